/*
 * Runs Python over the course's data files and compares the results with the numbers the lessons
 * quote, so that data, recipe code and prose cannot drift apart unnoticed. One interpreter is
 * opened for the whole file and closed at the end, and each program goes through the same helper.
 * Python prints its findings, and the tests parse that output as JSON or pick figures out of it by
 * pattern.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { abrirPython } from '../../interpretador/node';
import { blocos, CODIGO_CLASSIFICACAO, CODIGO_REGRESSAO } from '../../public/content/receita';
import { py } from '../../public/content/texto';

let python: Awaited<ReturnType<typeof abrirPython>>;
beforeAll(async () => {
  python = await abrirPython();
});
afterAll(() => python.fechar());

async function rodar(code: string): Promise<string> {
  const { stdout, erro, tempoEsgotado } = await python.executar({ code, limiteMs: 30_000 });
  // Both fields are compared in one object so that a failure shows the error text and the timeout
  // together. Past this point the output is complete and can be parsed.
  expect({ erro, tempoEsgotado }).toEqual({ erro: null, tempoEsgotado: false });
  return stdout;
}

test('os três arquivos têm as contagens que as lições citam', async () => {
  const contagens = await rodar(py`
    import json, re
    import pandas as pd

    def vazias(df):
        return {coluna: int(n) for coluna, n in df.isna().sum().items() if n}

    df = pd.read_csv('/dados/clientes.csv')
    unicos = df.drop_duplicates()
    ids = df['id_cliente']
    clientes = {
        'linhas': [len(df), len(unicos), unicos['id_cliente'].nunique()],
        'cancelaram': [int(df['cancelou'].sum()), int(unicos['cancelou'].sum())],
        'vazias': [vazias(df), vazias(unicos)],
        'repetidas lado a lado': int((ids == ids.shift()).sum()),
        'textos': [df[coluna].nunique() for coluna in ['plano', 'usa_app', 'regiao']],
        'meses': [int(df['meses_cliente'].min()), int(df['meses_cliente'].max())],
    }

    df = pd.read_csv('/dados/titanic.csv')
    titanic = {
        'tabela': df.shape,
        'vazias': vazias(df),
        'sobreviveram': int(df['Survived'].sum()),
        'idade mediana': df.groupby(['Pclass', 'Sex'])['Age'].median().tolist(),
    }

    with open('/dados/central-ajuda.json', encoding='utf-8') as arquivo:
        central = json.load(arquivo)
    palavras = lambda texto: set(re.findall(r'\w+', texto.lower()))
    artigos, golden = central['artigos'], central['golden']
    conhecidas = set().union(*[palavras(a['titulo'] + ' ' + a['texto']) for a in artigos])
    # Palavras longas que só as perguntas têm: achadas num índice, elas denunciam o vazamento.
    marcas = [{p for p in palavras(g['pergunta']) if len(p) >= 6} - conhecidas for g in golden]
    tamanhos = [len(a['texto'].split()) for a in artigos]
    ajuda = {
        'ids em ordem': [a['id'] for a in artigos] == [f'A{n:02}' for n in range(1, 29)],
        'palavras': [min(tamanhos), max(tamanhos), sum(tamanhos)],
        'artigos de um trecho só': sum(n <= 80 for n in tamanhos),
        'relevantes': ' '.join('+'.join(g['relevantes']) for g in golden),
        'marcas': [len(set().union(*marcas)), sum(bool(m) for m in marcas)],
    }
    print(json.dumps([clientes, titanic, ajuda]))
  `);
  // Used twice below, for the table with and without its repeated rows. The counts are equal, so
  // none of the 15 extra rows has an empty cell.
  const vazias = { idade: 42, mensalidade: 37, regiao: 19 };
  // Of the 1015 client rows 1000 are distinct, and 2 of the 15 repeats are cancellations, hence
  // 268 and 266. The median ages follow the grouping order: first, second and third class, female
  // before male in each. The last pair says that 25 distinct marker words exist and that 18 of the
  // 20 questions have at least one.
  expect(JSON.parse(contagens)).toEqual([
    {
      linhas: [1015, 1000, 1000],
      cancelaram: [268, 266],
      vazias: [vazias, vazias],
      'repetidas lado a lado': 0,
      textos: [3, 2, 5],
      meses: [1, 72],
    },
    {
      tabela: [891, 12],
      vazias: { Age: 177, Cabin: 687, Embarked: 2 },
      sobreviveram: 342,
      'idade mediana': [35, 40, 28, 30, 21.5, 25],
    },
    {
      'ids em ordem': true,
      palavras: [68, 127, 2584],
      'artigos de um trecho só': 3,
      relevantes: 'A02 A02 A04 A05 A06 A07+A08 A09 A10 A11 A12 A13 A14 A15 A16 A17 A20 A21 A22 A23+A13 A28',
      marcas: [25, 18],
    },
  ]);
});

test('nos clientes, a regressão logística vence as árvores com as notas que a receita cita', async () => {
  // The extra models are appended to the recipe and run as one program, because they reuse its
  // preparation step, training split and imports.
  const saida = await rodar(
    `${CODIGO_CLASSIFICACAO}\n${py`
    from sklearn.tree import DecisionTreeClassifier
    for nome, modelo in {
        'Árvore': DecisionTreeClassifier(max_depth=4, random_state=42),
        'Floresta de folhas maiores': RandomForestClassifier(min_samples_leaf=5, random_state=42),
    }.items():
        pipeline = Pipeline([('preparo', preparo), ('modelo', modelo)])
        auc = cross_val_score(pipeline, X_treino, y_treino, cv=5, scoring='roc_auc')
        print(f'{nome}: {auc.mean():.3f} ± {auc.std():.3f}')
  `}`,
  );
  // Returns the first captured group of each match as a number, in the order printed; the
  // positions used below depend on that order.
  const numeros = (padrao: RegExp) => [...saida.matchAll(padrao)].map((achado) => Number(achado[1]));
  const [logistica = 0, ...arvores] = numeros(/: (\S+) ±/g);
  // Two tree models come from the recipe and two from the code appended here. The count also
  // catches a change in the print format, which would leave the pattern without matches.
  expect(arvores).toHaveLength(4);
  expect(logistica - Math.max(...arvores)).toBeGreaterThan(0.01);
  expect(numeros(/AUC no teste: (\S+)/g)[0]).toBeGreaterThan(0.75);

  // Joins the recipe's HTML and collapses whitespace, so that a sentence broken across source
  // lines can still be found whole.
  const texto = blocos
    .map((bloco) => ('html' in bloco ? bloco.html : ''))
    .join('')
    .replace(/\s+/g, ' ');
  // Takes only the first three scores, written the Portuguese way: 0.846 becomes 0,85.
  const [auc, floresta, boosting] = [logistica, ...arvores].map((n) => n.toFixed(2).replace('.', ','));
  expect(texto).toContain(
    `AUC de ${auc} na validação cruzada. A random forest fica em ${floresta} e o gradient boosting, em ${boosting}.`,
  );
  // The first report printed is the baseline's and the second the model's. Rounding is needed
  // because 0.57 * 100 gives 56.99999999999999.
  const [acuraciaBaseline, acuracia] = numeros(/accuracy +(\S+)/g).map((n) => Math.round(n * 100));
  // Matches the row for class 1 and skips its first column, precision, to capture recall. The m
  // flag lets ^ match at each line.
  const [recallBaseline, recall] = numeros(/^ +1 +\S+ +(\S+)/gm).map((n) => Math.round(n * 100));
  expect(texto).toContain(`${acuraciaBaseline}% de acurácia e recall ${recallBaseline}:`);
  expect(texto).toContain(`${acuracia}%, e encontra ${recall}% deles`);
});

test('a receita de regressão vai até o fim e erra bem menos que o baseline', async () => {
  // Picks the test error from each MAE line, the baseline's first. If nothing matches, both are 0
  // and the comparison below fails.
  const [baseline = 0, modelo = 0] = [...(await rodar(CODIGO_REGRESSAO)).matchAll(/MAE .*teste: (\S+)/g)].map(
    (achado) => Number(achado[1]),
  );
  // The model has to cut the error by more than a fifth: with a baseline of 100 it must stay under
  // 80.
  expect(modelo).toBeLessThan(0.8 * baseline);
});
