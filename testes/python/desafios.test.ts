/*
 * Judges altered solutions with a real Python interpreter and pins down which checks each one
 * fails. A variation names a stage by id and swaps one snippet of its model solution; `falhas`
 * builds that program, sends it to `julgar` and returns the texts of the failed checks. The first
 * table holds wrong answers, each with the checks that must refuse it, and the second holds
 * unusual but valid answers that must pass untouched. One interpreter, opened before the tests and
 * closed after them, serves both tables, so the variations run in it one after another.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { abrirPython } from '../../interpretador/node';
import projetoZero from '../../public/content/desafios/projeto-zero';
import ragZero from '../../public/content/desafios/rag-zero';
import { py } from '../../public/content/texto';
import { julgar } from '../../public/src/judge/juiz';

let python: Awaited<ReturnType<typeof abrirPython>>;
beforeAll(async () => {
  python = await abrirPython();
});
// If opening the interpreter failed, `python` is still undefined here, and the `?.` keeps the
// cleanup from adding a TypeError on top of the real error.
afterAll(() => python?.fechar());

/** A solução de uma etapa, com um pedaço trocado pelo que um estudante poderia ter escrito. */
interface Variacao {
  /**
   * Used only in the test title; `falhas` never reads it.
   */
  caso: string;
  /**
   * The `id` of an exercise in either challenge, also shown in the title.
   */
  etapa: string;
  /**
   * Must occur in the solution character for character, spaces and quotes included, so rewording a
   * solution can require an update here.
   */
  troca: string;
  /**
   * Goes into the Python program as is, so its line breaks and indentation matter. An empty text
   * deletes the snippet, as when `stratify=y, ` disappears from the split.
   */
  por: string;
}

/** As checagens em que a variação não passa. */
async function falhas({ etapa, troca, por }: Variacao): Promise<string[]> {
  // Both challenges are searched as one list and the first match wins, so ids must not repeat
  // between them. An unknown id gives undefined despite the `!`, and the next line then throws.
  const exercicio = [...projetoZero.exercicios, ...ragZero.exercicios].find(({ id }) => id === etapa)!;
  // `replace` returns the text unchanged when it finds nothing. Without this assertion, a stale
  // snippet would leave the model solution intact, and a case in the accepting table could pass
  // without testing its variation.
  expect(exercicio.solucao).toContain(troca);
  // With a string pattern, only the first occurrence is replaced, so a snippet that appears twice
  // must be made longer to reach the second one. The replacement is a function because a plain
  // string would have sequences such as `$&` interpreted instead of inserted literally.
  const codigo = exercicio.solucao.replace(troca, () => por);
  // The exercise still carries its untouched `solucao`; what is judged as the student's answer is
  // `codigo`. `executar` is handed over detached from `python`, so it has to work without `this`.
  const { checagens, erro } = await julgar(exercicio, codigo, python.executar);
  // A variation has to run to the end and be refused by the checks, not by a crash. This also
  // comes before `checagens` is read, so a broken program shows its error message instead of a
  // confusing failure on the next line.
  expect(erro).toBeNull();
  // Keeps the order in which the checks were reported, which the comparison in the refusing table
  // depends on.
  return checagens!.filter(({ ok }) => !ok).map(({ texto }) => texto);
}

/**
 * The pair of rankings that the hybrid search of rz-05 merges. Two cases replace it with a list
 * holding just one of them, so the code around it still has something to iterate over and runs
 * normally, but the result is no longer a fusion.
 */
const DUAS_BUSCAS = '(buscar_tfidf(pergunta, 20), buscar_bm25(pergunta, 20))';

// Each entry changes one decision and lists, in `falham`, a fragment of every check that must
// fail. Several reach the same leak by different routes: fitting on `X, y`, reassigning `X_treino`
// first, joining train and test with `concat`, or removing the scaler so that no step counts rows.
// Other entries yield plausible numbers with another meaning: if one of two relevant articles is
// found, recall is 1 / 2 = 0.5, while the `bool` version gives True, which counts as 1.
test.each<Variacao & { falham: string[] }>([
  {
    caso: 'divisão sem estratificar',
    etapa: 'pz-04',
    troca: 'stratify=y, ',
    por: '',
    falham: ['divisão estratificada', 'mesma divisão da referência'],
  },
  {
    caso: 'modelo treinado também com o teste',
    etapa: 'pz-07',
    troca: 'modelo.fit(X_treino, y_treino)',
    por: 'modelo.fit(X, y)',
    falham: ['sem vazamento'],
  },
  {
    caso: 'treino trocado pelo arquivo inteiro',
    etapa: 'pz-07',
    troca: 'modelo.fit(X_treino, y_treino)',
    por: 'X_treino, y_treino = X, y\nmodelo.fit(X_treino, y_treino)',
    falham: ['sem vazamento'],
  },
  {
    caso: 'AUC calculada com as classes',
    etapa: 'pz-08',
    troca: 'roc_auc_score(y_teste, prob)',
    por: 'roc_auc_score(y_teste, pred)',
    falham: ['AUC calculada com as probabilidades'],
  },
  {
    caso: 'comparação pela acurácia',
    etapa: 'pz-09',
    troca: "scoring='roc_auc'",
    por: "scoring='accuracy'",
    falham: ['as notas vêm de cross_val_score'],
  },
  {
    caso: 'busca treinada também com o teste',
    etapa: 'pz-10',
    troca: 'busca.fit(X_treino, y_treino)',
    por: 'busca.fit(X, y)',
    falham: ['sem vazamento'],
  },
  {
    caso: 'limiar escolhido no teste',
    etapa: 'pz-11',
    troca: 'recall_score(y_treino, prob_oof >= limiar)',
    por: 'recall_score(y_teste, final.predict_proba(X_teste)[:, 1] >= limiar)',
    falham: ['limiar é o maior valor da lista'],
  },
  {
    caso: 'modelo final treinado também com o teste',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(X_treino, y_treino)',
    por: 'modelo_final.fit(X, y)',
    falham: ['sem vazamento'],
  },
  {
    caso: 'números padronizados fora do pipeline',
    etapa: 'pz-13',
    troca: "y = df['cancelou']",
    por: py`
      y = df['cancelou']
      numeros = X.select_dtypes('number')
      X[numeros.columns] = (numeros - numeros.mean()) / numeros.std()
    `,
    falham: ['X_treino e X_teste têm as 8 colunas com os valores crus'],
  },
  {
    caso: 'uma coluna só padronizada antes de dividir',
    etapa: 'pz-13',
    troca: "y = df['cancelou']",
    por: "y = df['cancelou']\nX['idade'] = (X['idade'] - X['idade'].mean()) / X['idade'].std()",
    falham: ['X_treino e X_teste têm as 8 colunas com os valores crus'],
  },
  {
    caso: 'floresta rasa e sem semente treinada com tudo',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(X_treino, y_treino)',
    por: py`
      from sklearn.ensemble import RandomForestClassifier
      modelo_final.set_params(clf=RandomForestClassifier(max_depth=2), prep__num__escalar=None).fit(X, y)
    `,
    falham: ['sem vazamento'],
  },
  {
    caso: 'nenhuma peça conta as linhas, e o modelo foi treinado com tudo',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(X_treino, y_treino)',
    por: 'modelo_final.set_params(prep__num__escalar=None).fit(X, y)',
    falham: ['sem vazamento'],
  },
  {
    caso: 'um LassoCV, que escolhe o alpha sozinho, treinado com tudo',
    etapa: 'pz-14',
    troca: 'modelo_final = busca.best_estimator_',
    por: py`
      from sklearn.linear_model import LassoCV
      modelo_final = Pipeline([('reg', LassoCV())]).fit(X, y)
    `,
    falham: ['sem vazamento'],
  },
  {
    caso: 'um LassoCV treinado com as linhas de treino seguidas das de teste',
    etapa: 'pz-14',
    troca: 'modelo_final = busca.best_estimator_',
    por: py`
      from sklearn.linear_model import LassoCV
      modelo_final = Pipeline([('reg', LassoCV())]).fit(pd.concat([X_treino, X_teste]), pd.concat([y_treino, y_teste]))
    `,
    falham: ['sem vazamento'],
  },
  {
    caso: 'faltantes preenchidos com a média',
    etapa: 'pz-06',
    troca: "strategy='median'",
    por: "strategy='mean'",
    falham: ['os números que faltam'],
  },
  {
    caso: 'palavra repetida na pergunta somada de novo',
    etapa: 'rz-04',
    troca: 'for palavra in set(re.',
    por: 'for palavra in list(re.',
    falham: ['uma palavra repetida'],
  },
  {
    caso: 'posições contadas do zero',
    etapa: 'rz-05',
    troca: 'enumerate(lista, start=1)',
    por: 'enumerate(lista)',
    falham: ['as posições são contadas'],
  },
  {
    caso: 'taxa de acerto no lugar do recall',
    etapa: 'rz-06',
    troca: 'len(set(docs[:5]) & set(relevantes)) / len(relevantes)',
    por: 'bool(set(docs[:5]) & set(relevantes))',
    falham: ['recall_5 dá 0,5'],
  },
  {
    caso: 'vetorizador que aprende as palavras do golden set',
    etapa: 'rz-03',
    troca: 'matriz_tfidf = vetorizador.fit_transform(',
    por: py`
      vetorizador.fit([t['texto'] for t in trechos] + [g['pergunta'] for g in golden])
      matriz_tfidf = vetorizador.transform(
    `,
    falham: ['vetorizador é um TfidfVectorizer', 'sem vazamento'],
  },
  {
    caso: 'busca híbrida que é só o BM25',
    etapa: 'rz-05',
    troca: DUAS_BUSCAS,
    por: '[buscar_bm25(pergunta, 20)]',
    falham: ['buscar_hibrido devolve'],
  },
  {
    caso: 'busca híbrida que é só o TF-IDF',
    etapa: 'rz-05',
    troca: DUAS_BUSCAS,
    por: '[buscar_tfidf(pergunta, 20)]',
    falham: ['buscar_hibrido devolve'],
  },
  {
    caso: 'trechos do mesmo artigo contados duas vezes',
    etapa: 'rz-06',
    troca: "list(dict.fromkeys(trechos[i]['doc'] for i in indices))",
    por: "[trechos[i]['doc'] for i in indices]",
    falham: ['docs_de devolve os artigos na ordem', 'recall@5 conta artigos distintos', 'o MRR confere'],
  },
  {
    caso: 'contexto sem limite de tamanho',
    etapa: 'rz-07',
    troca: 'total > 400',
    por: 'total > 1000',
    falham: ['o contexto não passa de 400 palavras'],
  },
  {
    caso: 'golden set entre os trechos',
    etapa: 'rz-08',
    troca: '# Etapa 3',
    por: "trechos += [{'doc': g['relevantes'][0], 'texto': g['pergunta']} for g in golden]\n# Etapa 3",
    falham: ['sem vazamento'],
  },
  {
    caso: 'metade do golden set entre os trechos',
    etapa: 'rz-08',
    troca: '# Etapa 3',
    por: "trechos += [{'doc': g['relevantes'][0], 'texto': g['pergunta']} for g in golden[::2]]\n# Etapa 3",
    falham: ['sem vazamento'],
  },
  {
    caso: 'vetorizador que aprende o radical das palavras do golden set',
    etapa: 'rz-08',
    troca: 'vetorizador = TfidfVectorizer()',
    por: py`
      vetorizador = TfidfVectorizer(analyzer=lambda texto: [w[:5] for w in re.findall(r'\w+', texto.lower())])
      vetorizador.fit([t['texto'] for t in trechos] + [g['pergunta'] for g in golden])
      vetorizador.fit_transform = vetorizador.transform
    `,
    falham: ['sem vazamento'],
  },
  {
    caso: 'artigos repetidos tirados depois de cortar a lista',
    etapa: 'rz-08',
    troca: 'buscar_hibrido(pergunta, 20)]',
    por: 'buscar_hibrido(pergunta, k)]',
    falham: ['buscar(pergunta, k) devolve exatamente k ids'],
  },
])('recusa: $caso ($etapa)', async ({ falham, ...variacao }) => {
  // `falham` is split off, and the rest is the variation itself. `toEqual` compares length and
  // order, so an extra failed check breaks the test just as a missing one does; the fragments only
  // spare the table from repeating whole texts. For pz-04, exactly two checks must fail, the
  // stratification one first.
  expect(await falhas(variacao)).toEqual(falham.map((comeco) => expect.stringContaining(comeco)));
});

// These answers differ from the model solution without being wrong, so a check that becomes too
// strict shows up here. The balanced training draws 500 rows for each of two classes, 1000 in all,
// but only from `X_treino`: a row count alone cannot prove a leak. `Taxas` stores `list(colunas)`,
// a new object, which scikit-learn's `clone` rejects, and its `fit` needs a Series for
// `y.groupby`. Other entries reuse names such as `y_teste` or `trechos` after their last proper
// use, so the final value of a variable may not be the one the program worked with.
test.each<Variacao>([
  {
    caso: 'só as colunas com faltantes, num dicionário',
    etapa: 'pz-02',
    troca: 'duplicadas =',
    por: 'faltantes = {coluna: n for coluna, n in faltantes.items() if n}\nduplicadas =',
  },
  {
    caso: 'um nome que a busca lê, usado de novo depois de medir',
    etapa: 'rz-06',
    troca: 'for nome, m in metricas.items():',
    por: 'trechos_com = None\nfor nome, m in metricas.items():',
  },
  {
    caso: 'uma busca de hiperparâmetros como modelo final',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(X_treino, y_treino)',
    por: py`
      from sklearn.model_selection import GridSearchCV
      modelo_final = GridSearchCV(modelo_final, {'clf__C': [0.1, 1]}).fit(X_treino, y_treino)
    `,
  },
  {
    caso: 'um modelo final que muda a cada treino',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(',
    por: py`
      from sklearn.ensemble import RandomForestClassifier
      modelo_final.set_params(clf=RandomForestClassifier(100, min_samples_leaf=5))
      modelo_final.fit(
    `,
  },
  {
    caso: 'uma árvore sem semente',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(',
    por: py`
      from sklearn.tree import DecisionTreeClassifier
      modelo_final.set_params(clf=DecisionTreeClassifier(max_depth=5, min_samples_leaf=20))
      modelo_final.fit(
    `,
  },
  {
    caso: 'um treino equilibrado, com tantas linhas quanto o arquivo',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(X_treino, y_treino)',
    por: py`
      sorteio = {'n': 500, 'replace': True, 'random_state': 0}
      sorteadas = pd.concat([X_treino[y_treino == classe].sample(**sorteio) for classe in (0, 1)])
      modelo_final.fit(sorteadas, y_treino[sorteadas.index])
    `,
  },
  {
    caso: 'um treino sem as últimas linhas, e nenhuma peça que as conte',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(X_treino, y_treino)',
    por: 'modelo_final.set_params(prep__num__escalar=None).fit(X_treino[:700], y_treino[:700])',
  },
  {
    caso: 'uma classe do próprio estudante, que muda o parâmetro no __init__ e espera uma Series',
    etapa: 'pz-13',
    troca: 'modelo_final.fit(X_treino, y_treino)',
    por: py`
      from sklearn.base import BaseEstimator
      class Taxas(BaseEstimator):
          def __init__(self, colunas):
              self.colunas = list(colunas)
          def fit(self, X, y):
              self.taxas = {c: y.groupby(X[c].fillna(0)).mean() for c in self.colunas}
              return self
          def transform(self, X):
              return np.column_stack([X[c].fillna(0).map(t).fillna(0.3) for c, t in self.taxas.items()])
      modelo_final = Pipeline([('taxas', Taxas(['plano', 'usa_app', 'atrasos_pagamento', 'chamados_suporte'])),
                               ('clf', LogisticRegression())]).fit(X_treino, y_treino)
    `,
  },
  {
    caso: 'índices refeitos depois da divisão',
    etapa: 'pz-04',
    troca: 'print(len(X_treino), len(X_teste))',
    por: 'X_treino, X_teste = X_treino.reset_index(drop=True), X_teste.reset_index(drop=True)',
  },
  {
    caso: 'X e y reaproveitados num for',
    etapa: 'pz-04',
    troca: 'print(len(X_treino), len(X_teste))',
    por: 'for X, y in [(X_treino, y_treino), (X_teste, y_teste)]:\n    print(len(X), y.mean())',
  },
  {
    caso: 'y_teste reaproveitado depois das métricas',
    etapa: 'pz-08',
    troca: 'print(confusion_matrix(y_teste, pred))',
    por: 'y_teste = pred',
  },
  {
    caso: 'trechos reaproveitado depois das funções',
    etapa: 'rz-07',
    troca: "print(montar_prompt('O tênis",
    por: "trechos = buscar_hibrido('Onde está meu pedido?', 4)\nprint(('O tênis",
  },
  {
    caso: 'um índice de pedaços de palavras',
    etapa: 'rz-08',
    troca: 'TfidfVectorizer()',
    por: "TfidfVectorizer(analyzer='char_wb', ngram_range=(3, 6))",
  },
  {
    caso: 'sinônimos acrescentados aos artigos, alguns deles palavras do golden set',
    etapa: 'rz-08',
    troca: '# Etapa 3: busca por TF-IDF',
    por: py`
      sinonimos = {'pedido': 'encomenda', 'desconto': 'abatimento promocional', 'prazo': 'demora', 'cancelar': 'desfazer',
                   'recusado': 'negada', 'exterior': 'Portugal', 'tamanho': 'apertada', 'arrependimento': 'impulso'}
      for t in trechos:
          t['texto'] += ''.join(' ' + s for palavra, s in sinonimos.items() if palavra in t['texto'])
    `,
  },
  {
    caso: 'buscas que devolvem arrays',
    etapa: 'rz-05',
    troca: "print('híbrida:')",
    por: py`
      def com_array(buscar):
          return lambda pergunta, k: np.array(buscar(pergunta, k))
      buscar_tfidf, buscar_bm25 = com_array(buscar_tfidf), com_array(buscar_bm25)
      def buscar_hibrido(pergunta, k):
          notas = {}
          for buscar in (buscar_tfidf, buscar_bm25):
              for posicao, i in enumerate(buscar(pergunta, 20).tolist(), start=1):
                  notas[i] = notas.get(i, 0) + 1 / (60 + posicao)
          return np.array(sorted(notas, key=notas.get, reverse=True)[:k])
    `,
  },
  {
    caso: 'uma instrução sem o verbo citar',
    etapa: 'rz-07',
    troca: 'Cite as fontes com',
    por: 'Indique a origem com',
  },
  {
    caso: 'uma lista dos erros da busca',
    etapa: 'rz-08',
    troca: '# Etapa 3',
    por: "erros = [(g['pergunta'], trechos[0]['texto']) for g in golden]\n# Etapa 3",
  },
  {
    caso: 'as perguntas do golden set numa lista à parte',
    etapa: 'rz-08',
    troca: '# Etapa 3',
    por: "perguntas = [g['pergunta'] for g in golden]\n# Etapa 3",
  },
])('aceita: $caso ($etapa)', async (variacao) => {
  // An empty list means that no check failed; `falhas` has already asserted that the program ran
  // without an error.
  expect(await falhas(variacao)).toEqual([]);
});
