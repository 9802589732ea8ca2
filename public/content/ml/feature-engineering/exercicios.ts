/*
 * Supplies the feature-engineering exercises as one typed array, with the statements built by html
 * and the Python sources by py. Two exercises read text from stdin; the other five start from
 * variables that Python setup code creates before the learner's program runs. In those five, the
 * exercise's setup defines the generator _gerar and each case's setup calls it with a fixed seed,
 * so the exercise's setup has to run first. The template, the hint and the solution of an exercise
 * rely on the same variable names, so a renamed column or variable must change in all of them and
 * in the statement.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The worked example of fe-01, kept in one object because the statement displays it and the first
 * case runs it, so the two can't drift apart. With period 24, the angle of 23 is 15 degrees short
 * of a full turn, which gives sine -0.2588 and cosine 0.9659. The value 0 gives 0 and 1. The chord
 * between the points is 2 × sin(7.5°) = 0.2611, against a raw distance of 23. The other cases of
 * fe-01 can print a negative zero: in "12 12 1" the sine of a full turn comes out as a tiny
 * negative number, hence the statement's remark about the sign.
 */
const viradaDoDia = { stdin: '24 23 0\n', esperado: '-0.2588 0.9659\n0.0000 1.0000\n0.2611\n23.0000\n' };
/**
 * The worked example of fe-06, also shown in the statement and run as the first case. The cutoff
 * is 2025-10-01, so 2025-10-03 is dropped and two purchases remain. The latest of them,
 * 2025-09-28, is 3 days before the cutoff, hence 3 and then 2. The dates are deliberately out of
 * order: taking the last line instead of the maximum would only work here by luck of position. The
 * later cases cover what this one lacks: a purchase on the cutoff day itself, which the strict
 * comparison excludes, and a list with nothing before the cutoff, which must print NA and 0
 * without calling max on an empty list.
 */
const tresCompras = { stdin: '2025-10-01\n3\n2025-09-20\n2025-10-03\n2025-09-28\n', esperado: '3\n2\n' };

/**
 * Two cases shared by fe-02, fe-03, fe-04 and fe-07. The strings call _gerar by name, and each of
 * those exercises defines its own version, so the same seed yields a different table in each one.
 * For the sharing to work, _gerar must accept the seed as its sole required argument and return a
 * single DataFrame; fe-07 meets this by giving n a default. fe-05 writes its own cases because its
 * generator returns a pair that is unpacked into X and y. fe-02 and fe-07 use this very array,
 * while the others spread it before adding cases, so don't mutate it.
 */
const duasTabelas = [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }];

/**
 * Extra cases target specific shortcuts. In fe-03, 40 rows leave 32 for training per round, so a
 * rare city is likelier to be absent there; map then yields NaN and fillna supplies the round's
 * mean. In fe-04, multiplying f1 by 0.01 leaves its variance above zero and its correlation
 * unchanged, but would alter the L1 choice without standardizing; the reversed columns expose a
 * missing sort, and the shuffled y breaks the link with the target. A null tolerancia goes with
 * answers made of names, whole numbers or NA; exercises printing decimals set a numeric one.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'fe-01',
    titulo: 'Seno e cosseno: 23h fica perto de 0h',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com três números, <code>periodo a b</code>: o tamanho de um ciclo (24 para horas, 7 para dias da
        semana, 12 para meses) e dois valores dele. O ângulo de um valor v é 2π × v ÷ periodo, em radianos.
      </p>
      <p>Imprima quatro linhas, com todos os números em 4 casas:</p>
      <ol>
        <li>o seno e o cosseno do ângulo de a, separados por um espaço;</li>
        <li>o seno e o cosseno do ângulo de b;</li>
        <li>a distância euclidiana entre esses dois pontos;</li>
        <li>a distância na escala crua, |a − b|.</li>
      </ol>
      <p>Um zero pode sair com ou sem o sinal de menos.</p>
      ${exemplo(viradaDoDia)}
    `,
    setup: '',
    casos: [viradaDoDia, { stdin: '12 12 1\n' }, { stdin: '7 6 0\n' }, { stdin: '24 6 18\n' }],
    tolerancia: 0.0001,
    template: py`
      import math

      periodo, a, b = map(float, input().split())

      # Ponha a e b no círculo e compare as duas distâncias
    `,
    dica: 'O ângulo é 2 * math.pi * v / periodo. math.hypot(dx, dy) dá a distância entre dois pontos, e abs(a - b), a da escala crua.',
    solucao: py`
      import math

      periodo, a, b = map(float, input().split())

      def ponto(valor):
          angulo = 2 * math.pi * valor / periodo
          return math.sin(angulo), math.cos(angulo)

      sen_a, cos_a = ponto(a)
      sen_b, cos_b = ponto(b)
      print(f'{sen_a:.4f} {cos_a:.4f}')
      print(f'{sen_b:.4f} {cos_b:.4f}')
      print(f'{math.hypot(sen_a - sen_b, cos_a - cos_b):.4f}')
      print(f'{abs(a - b):.4f}')
    `,
  },
  {
    id: 'fe-02',
    titulo: 'Features de pedidos: data, razão e média do cliente',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem 300 pedidos, com <code>data</code> (um texto como "2026-03-14 20:05"),
        <code>cliente</code>, <code>valor</code> e <code>itens</code>. Crie cinco colunas:
      </p>
      <ul>
        <li><code>fim_semana</code>: 1 se o dia da semana é 5 ou mais (segunda = 0), e 0 nos outros dias;</li>
        <li><code>hora_sen</code>: sen(2π × hora ÷ 24), com a hora inteira, sem os minutos;</li>
        <li><code>valor_por_item</code>: <code>valor</code> ÷ <code>itens</code>;</li>
        <li><code>media_cliente</code>: a média de <code>valor</code> em todos os pedidos do cliente;</li>
        <li><code>razao_cliente</code>: <code>valor</code> ÷ <code>media_cliente</code>.</li>
      </ul>
      <p>
        Imprima quatro linhas: a soma de <code>fim_semana</code>, como inteiro; a média de <code>hora_sen</code>, com 4 casas;
        a média de <code>valor_por_item</code>, com 2 casas; e o maior valor de <code>razao_cliente</code>, com 4 casas.
      </p>
      <p>
        Essa média do cliente serve para descrever a tabela. Num modelo de previsão, ela só poderia usar os pedidos
        anteriores a cada linha.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 300
          data = pd.Timestamp('2026-01-01') + pd.to_timedelta(r.integers(0, 90 * 24 * 60, n), unit='min')
          itens = r.integers(1, 8, n)
          cliente = r.choice(['C1', 'C2', 'C3', 'C4', 'C5', 'C6'], n)
          valor = (itens * r.uniform(20, 60, n)).round(2)
          return pd.DataFrame({'data': data.strftime('%Y-%m-%d %H:%M'), 'cliente': cliente, 'valor': valor, 'itens': itens})
    `,
    casos: duasTabelas,
    tolerancia: 0.001,
    template: py`
      import numpy as np
      import pandas as pd

      df['data'] = pd.to_datetime(df['data'])

      # Crie as cinco colunas e imprima os quatro resumos
    `,
    dica: "df['data'].dt.dayofweek e .dt.hour dão o dia da semana e a hora, e np.sin vale para a coluna inteira. groupby('cliente')['valor'].transform('mean') repete a média do cliente em cada pedido dele.",
    solucao: py`
      import numpy as np
      import pandas as pd

      df['data'] = pd.to_datetime(df['data'])

      df['fim_semana'] = (df['data'].dt.dayofweek >= 5).astype(int)
      df['hora_sen'] = np.sin(2 * np.pi * df['data'].dt.hour / 24)
      df['valor_por_item'] = df['valor'] / df['itens']
      df['media_cliente'] = df.groupby('cliente')['valor'].transform('mean')
      df['razao_cliente'] = df['valor'] / df['media_cliente']

      print(df['fim_semana'].sum())
      print(f"{df['hora_sen'].mean():.4f}")
      print(f"{df['valor_por_item'].mean():.2f}")
      print(f"{df['razao_cliente'].max():.4f}")
    `,
  },
  {
    id: 'fe-03',
    titulo: 'Target encoding fora da dobra',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem uma entrega por linha, com a <code>cidade</code> e o <code>atraso</code> (0 ou 1). Preencha a
        coluna <code>cidade_te</code> de modo que nenhuma linha use o próprio atraso. Reparta as linhas em folds (ou dobras)
        com <code>KFold(n_splits=5, shuffle=True, random_state=42)</code> e, em cada rodada:
      </p>
      <ol>
        <li>
          Só com as linhas de treino da rodada, calcule a média global de <code>atraso</code> e, por cidade, a soma e a
          contagem.
        </li>
        <li>
          Dê a cada linha de validação o valor (soma + m × média global) ÷ (contagem + m), com m = 10. Se a cidade dela não
          aparece nesse treino, dê a média global da rodada.
        </li>
      </ol>
      <p>
        Imprima na primeira linha os 5 primeiros valores de <code>cidade_te</code>, separados por um espaço, e na segunda a
        média da coluna, tudo com 4 casas. Com outros dados, sairia:
      </p>
      ${codigo('0.2514 0.3102 0.2431 0.4375 0.1968\n0.2703')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          risco = {'SP': 0.25, 'RJ': 0.30, 'BH': 0.20, 'CWB': 0.15, 'REC': 0.55, 'NAT': 0.70}
          cidade = r.choice(list(risco), 400, p=[0.38, 0.25, 0.18, 0.12, 0.05, 0.02])
          atraso = (r.random(400) < [risco[c] for c in cidade]).astype(int)
          return pd.DataFrame({'cidade': cidade, 'atraso': atraso})
    `,
    casos: [...duasTabelas, { setup: 'df = _gerar(8).head(40)' }],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.model_selection import KFold

      m = 10
      df['cidade_te'] = np.nan

      # Preencha um fold de cada vez, com as contas feitas nos outros quatro
    `,
    dica: "Percorra folds.split(df), que dá as posições de treino e de validação. No treino, groupby('cidade')['atraso'].agg(['sum', 'count']). Na validação, .map(tabela).fillna(media_global).",
    solucao: py`
      import numpy as np
      from sklearn.model_selection import KFold

      m = 10
      df['cidade_te'] = np.nan

      folds = KFold(n_splits=5, shuffle=True, random_state=42)
      for pos_treino, pos_validacao in folds.split(df):
          treino, validacao = df.iloc[pos_treino], df.iloc[pos_validacao]
          media_global = treino['atraso'].mean()
          por_cidade = treino.groupby('cidade')['atraso'].agg(['sum', 'count'])
          tabela = (por_cidade['sum'] + m * media_global) / (por_cidade['count'] + m)
          df.loc[validacao.index, 'cidade_te'] = validacao['cidade'].map(tabela).fillna(media_global)

      print(' '.join(f'{v:.4f}' for v in df['cidade_te'].head()))
      print(f"{df['cidade_te'].mean():.4f}")
    `,
  },
  {
    id: 'fe-04',
    titulo: 'Três jeitos de selecionar features',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as features <code>f0</code> a <code>f6</code> e <code>const</code>, e o alvo
        <code>y</code> (0 ou 1). Imprima três linhas:
      </p>
      <ol>
        <li>as features de variância 0, na ordem das colunas. Elas ficam fora dos outros dois itens;</li>
        <li>as features cuja correlação com <code>y</code>, em valor absoluto, passa de 0,15, em ordem alfabética;</li>
        <li>
          as features com coeficiente diferente de zero em
          <code>LogisticRegression(penalty='l1', solver='liblinear', C=0.05)</code>, em ordem alfabética. Esse modelo recebe
          todas as que sobraram do item 1, padronizadas com <code>StandardScaler</code>.
        </li>
      </ol>
      <p>
        Em cada linha, junte os nomes com vírgulas, sem espaços, como em <code>f2,f5</code>. Se a lista estiver vazia,
        imprima um hífen (<code>-</code>).
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      from sklearn.datasets import make_classification as _make_classification

      def _gerar(seed):
          X, y = _make_classification(n_samples=500, n_features=7, n_informative=3, n_redundant=0,
                                      n_clusters_per_class=1, class_sep=1.2, random_state=seed, shuffle=False)
          return pd.DataFrame(X, columns=[f'f{i}' for i in range(7)]).assign(const=5.0, y=y)
    `,
    casos: [
      ...duasTabelas,
      { setup: "df = _gerar(1)\ndf['f1'] *= 0.01" },
      { setup: "df = _gerar(1)\ndf['y'] = df['y'].sample(frac=1, random_state=0).to_numpy()" },
      { setup: 'df = _gerar(1)\ndf = df[df.columns[::-1]]' },
    ],
    tolerancia: null,
    template: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.preprocessing import StandardScaler

      X = df.drop(columns='y')
      y = df['y']

      # Variância, correlação e penalidade L1
    `,
    dica: 'X.var() == 0 marca as constantes. Sem elas, X.corrwith(y).abs() dá as correlações. Depois do fit, modelo.coef_[0] != 0 marca as colunas que a penalidade L1 poupou.',
    solucao: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.preprocessing import StandardScaler

      X = df.drop(columns='y')
      y = df['y']

      def mostrar(nomes):
          print(','.join(nomes) or '-')

      constantes = X.columns[X.var() == 0]
      X = X.drop(columns=constantes)
      mostrar(constantes)

      mostrar(sorted(X.columns[X.corrwith(y).abs() > 0.15]))

      modelo = LogisticRegression(penalty='l1', solver='liblinear', C=0.05)
      modelo.fit(StandardScaler().fit_transform(X), y)
      mostrar(sorted(X.columns[modelo.coef_[0] != 0]))
    `,
  },
  {
    id: 'fe-05',
    titulo: 'A nota inflada: selecionar fora da validação',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma equipe de CRM tem 120 clientes e 300 colunas de comportamento, no array
        <code>X</code>, e quer prever <code>y</code> (0 ou 1). Ninguém sabe, mas as colunas são puro ruído. Um analista
        escolhe as 10 melhores com <code>SelectKBest(f_classif, k=10)</code> nos dados todos e só depois faz a validação
        cruzada. Uma colega põe a seleção dentro de um pipeline.
      </p>
      <p>
        A nota é a acurácia média de <code>cross_val_score</code>, com o <code>cv</code> do código inicial e
        <code>LogisticRegression(max_iter=1000)</code>, sem padronizar. Imprima três linhas, com 2 casas:
      </p>
      <ol>
        <li>a nota do analista, que valida só as 10 colunas já escolhidas;</li>
        <li>a nota da colega, que valida o pipeline (seletor e classificador) com as 300 colunas;</li>
        <li>a primeira menos a segunda.</li>
      </ol>
      <p>Com puro ruído, uma nota honesta fica perto de 0,50. Qual das duas é a honesta?</p>
    `,
    setup: py`
      import numpy as np

      def _gerar(seed):
          r = np.random.default_rng(seed)
          return r.normal(size=(120, 300)), r.integers(0, 2, 120)
    `,
    casos: [{ setup: 'X, y = _gerar(1)' }, { setup: 'X, y = _gerar(2)' }],
    tolerancia: 0.01,
    template: py`
      from sklearn.feature_selection import SelectKBest, f_classif
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import StratifiedKFold, cross_val_score
      from sklearn.pipeline import make_pipeline

      cv = StratifiedKFold(n_splits=5, shuffle=True, random_state=0)

      # Calcule as duas notas
    `,
    dica: 'Na nota errada, o seletor faz fit_transform(X, y) antes da validação. Na certa, cross_val_score recebe make_pipeline(seletor, classificador) e o X inteiro.',
    solucao: py`
      from sklearn.feature_selection import SelectKBest, f_classif
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import StratifiedKFold, cross_val_score
      from sklearn.pipeline import make_pipeline

      cv = StratifiedKFold(n_splits=5, shuffle=True, random_state=0)

      escolhidas = SelectKBest(f_classif, k=10).fit_transform(X, y)
      errada = cross_val_score(LogisticRegression(max_iter=1000), escolhidas, y, cv=cv).mean()

      modelo = make_pipeline(SelectKBest(f_classif, k=10), LogisticRegression(max_iter=1000))
      certa = cross_val_score(modelo, X, y, cv=cv).mean()

      print(f'{errada:.2f}')
      print(f'{certa:.2f}')
      print(f'{errada - certa:.2f}')
    `,
  },
  {
    id: 'fe-06',
    titulo: 'Recência e frequência no dia do corte',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada é a data de corte (AAAA-MM-DD). A segunda é N, e as N seguintes são as datas das compras
        de um cliente, fora de ordem. Algumas são de depois do corte.
      </p>
      <p>
        Use só as compras de antes do corte: uma compra do próprio dia não conta. Imprima na primeira linha a recência (os
        dias da última dessas compras até o corte) e na segunda a frequência (quantas são). Se não houver nenhuma, imprima
        <code>NA</code> e <code>0</code>, também em duas linhas.
      </p>
      ${exemplo(tresCompras)}
    `,
    setup: '',
    casos: [
      tresCompras,
      { stdin: '2025-03-01\n4\n2025-03-01\n2025-02-28\n2024-12-31\n2025-03-15\n' },
      { stdin: '2025-01-10\n2\n2025-01-10\n2025-02-01\n' },
    ],
    tolerancia: null,
    template: py`
      from datetime import date

      corte = date.fromisoformat(input())
      n = int(input())
      compras = [date.fromisoformat(input()) for _ in range(n)]

      # Só vale o que aconteceu antes do corte
    `,
    dica: 'Datas se comparam como números. Guarde as menores que o corte; a recência é (corte - max(antes)).days.',
    solucao: py`
      from datetime import date

      corte = date.fromisoformat(input())
      n = int(input())
      compras = [date.fromisoformat(input()) for _ in range(n)]

      antes = [dia for dia in compras if dia < corte]
      print((corte - max(antes)).days if antes else 'NA')
      print(len(antes))
    `,
  },
  {
    id: 'fe-07',
    titulo: 'Correlação ou informação mútua',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as features <code>a</code>, <code>b</code> e <code>c</code> e o alvo <code>y</code>
        (0 ou 1). Uma delas age em linha reta, outra em U, e outra é ruído. Qual um filtro de correlação jogaria fora por
        engano?
      </p>
      <p>
        Para <code>a</code>, <code>b</code> e <code>c</code>, nesta ordem, imprima uma linha com o nome, o valor absoluto da
        correlação com <code>y</code> e a informação mútua, separados por um espaço e com 3 casas, como em
        <code>a 0.120 0.015</code>. A informação mútua vem de uma única chamada com as três colunas,
        <code>mutual_info_classif(X, df['y'], random_state=0)</code>; a função já está importada.
      </p>
      <p>
        Na última linha, imprima o nome da feature de menor correlação absoluta entre as que têm informação mútua acima de
        0,05. No empate, vale a primeira.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      from sklearn.feature_selection import mutual_info_classif

      def _gerar(seed, n=3000):
          r = np.random.default_rng(seed)
          a, b, c = r.normal(size=n), r.normal(size=n), r.normal(size=n)
          p = 1 / (1 + np.exp(-(1.6 * b ** 2 - 1.6 + 0.9 * a)))
          return pd.DataFrame({'a': a, 'b': b, 'c': c, 'y': (r.random(n) < p).astype(int)})
    `,
    casos: duasTabelas,
    tolerancia: 0.001,
    template: py`
      X = df[['a', 'b', 'c']]

      # Meça as duas coisas para cada feature
    `,
    dica: "mutual_info_classif devolve um array na ordem das colunas, e X.corrwith(df['y']).abs(), uma Series. Filtre a Series pela informação mútua e use idxmin().",
    solucao: py`
      X = df[['a', 'b', 'c']]

      correlacao = X.corrwith(df['y']).abs()
      informacao = pd.Series(mutual_info_classif(X, df['y'], random_state=0), index=X.columns)
      for nome in X.columns:
          print(f'{nome} {correlacao[nome]:.3f} {informacao[nome]:.3f}')
      print(correlacao[informacao > 0.05].idxmin())
    `,
  },
];
