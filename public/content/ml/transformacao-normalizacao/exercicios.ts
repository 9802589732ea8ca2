/*
 * Holds six Python exercises on preparing data for a model: one-hot and ordinal encoding, scaling
 * without leakage, a full preprocessing pipeline and the Box-Cox transform. Each entry is plain
 * data that pairs an HTML statement with Python source kept as text: setup, starter template and
 * reference solution. Nothing here runs that Python. Data reaches a solution in two ways: in
 * 'variaveis' mode the case's setup assigns df, while in 'stdin' mode the case gives the text that
 * input() reads. The statement, cases, hint and solution of an entry describe the same task, so a
 * change to one usually has to be carried to the others.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Used twice in tr-05, as the example shown in the statement and as the first case, so the two
 * cannot drift apart. The first input line is λ and the second the values, the order in which the
 * solution calls input(). With λ = 0.5, x = 4 gives (2 − 1) ÷ 0.5 = 2 and x = 9 gives (3 − 1) ÷
 * 0.5 = 4, while x = 1 gives 0 for any λ. The expected text is written by hand, so it must keep
 * the 4 decimals and the final line break that the solution prints.
 */
const raizDeLambda = { stdin: '0.5\n1 4 9\n', esperado: '0.0000\n2.0000\n4.0000\n' };

/**
 * An exercise's setup has to run before its case's setup: in tr-03 and tr-04 the case calls
 * _gerar, which the exercise's setup defines. Fixed seeds there, and random_state=42 in the split,
 * make the printed numbers repeatable; changing either changes the results. In tr-04,
 * np.maximum(cadastro, dias) keeps the sign-up from falling after the last purchase, and 400 rows
 * leave 100 for the test, so one prediction moves the accuracy by 0.01, twice the tolerancia. In
 * tr-05, λ = −1 with x = 1 yields −0.0, which adding 0.0 turns into 0.0 before printing.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'tr-01',
    titulo: 'One-hot da forma de pagamento',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem uma coluna <code>pagamento</code>, com textos, e outras numéricas. Aplique
        <code>pd.get_dummies(df, columns=['pagamento'], dtype=int)</code> e imprima:
      </p>
      <ol>
        <li>na primeira linha, o número de colunas do resultado;</li>
        <li>na segunda, os nomes delas, na ordem em que estão, separados por vírgula e espaço.</li>
      </ol>
      <p>
        Se as colunas fossem <code>valor</code> e <code>pagamento</code>, com os pagamentos <code>pix</code> e
        <code>boleto</code>, sairia:
      </p>
      ${codigo('3\nvalor, pagamento_boleto, pagamento_pix')}
    `,
    setup: 'import pandas as pd',
    casos: [
      {
        setup: py`
          df = pd.DataFrame({'valor': [10, 20, 30, 15], 'pagamento': ['pix', 'cartao', 'pix', 'boleto']})
        `,
      },
      {
        setup: py`
          df = pd.DataFrame({'id': [1, 2, 3], 'pagamento': ['cartao', 'cartao', 'pix'], 'parcelas': [3, 1, 1]})
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(df.columns)  # só para ver os dados: apague antes de enviar

      # Crie as colunas de 0 e 1 e imprima quantas colunas há e os nomes delas
    `,
    dica: "Guarde o resultado de get_dummies numa variável: os nomes estão em .columns. ', '.join(nomes) junta os textos. Tire o print do começo antes de enviar.",
    solucao: py`
      codificado = pd.get_dummies(df, columns=['pagamento'], dtype=int)
      print(len(codificado.columns))
      print(', '.join(codificado.columns))
    `,
  },
  {
    id: 'tr-02',
    titulo: 'Tamanhos em ordem',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A coluna <code>tamanho</code> do DataFrame <code>df</code> traz P, M, G e GG. Crie a coluna <code>tamanho_cod</code> com
        P = 0, M = 1, G = 2 e GG = 3. Depois imprima:
      </p>
      <ol>
        <li>na primeira linha, os códigos na ordem das linhas, separados por espaço;</li>
        <li>na segunda, a média deles, com 2 casas.</li>
      </ol>
      <p>Para os tamanhos P, G e GG, sairia:</p>
      ${codigo('0 2 3\n1.67')}
    `,
    setup: 'import pandas as pd',
    casos: [
      { setup: "df = pd.DataFrame({'tamanho': ['M', 'P', 'GG', 'G', 'M']})" },
      { setup: "df = pd.DataFrame({'tamanho': ['G', 'G', 'P', 'M', 'GG', 'GG', 'P']})" },
    ],
    tolerancia: null,
    template: py`
      codigos = {'P': 0}  # Complete com os outros tamanhos
    `,
    dica: "df['tamanho'].map(codigos) troca cada texto pelo seu número. Para juntar números com join, converta-os em texto com str.",
    solucao: py`
      codigos = {'P': 0, 'M': 1, 'G': 2, 'GG': 3}
      df['tamanho_cod'] = df['tamanho'].map(codigos)
      print(' '.join(str(c) for c in df['tamanho_cod']))
      print(f"{df['tamanho_cod'].mean():.2f}")
    `,
  },
  {
    id: 'tr-03',
    titulo: 'Escala sem vazamento',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> traz a <code>renda</code> de cada cliente e o alvo <code>y</code>. Separe
        <code>X = df[['renda']]</code> e <code>y = df['y']</code> com
        <code>train_test_split(X, y, test_size=0.25, random_state=42)</code>. Ajuste um <code>StandardScaler</code>
        <strong>só no treino</strong> e imprima, um por linha e com 2 casas:
      </p>
      <ol>
        <li>a média que ele aprendeu;</li>
        <li>a escala, isto é, o desvio padrão que ele aprendeu;</li>
        <li>a média das rendas do teste depois de padronizadas.</li>
      </ol>
      <p>
        A terceira não dá exatamente 0, e não devia dar: a média usada é a do treino, e o teste tem outros clientes. Com outros dados,
        sairia:
      </p>
      ${codigo('4210.35\n1702.18\n0.08')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, n):
          r = np.random.default_rng(seed)
          renda = r.lognormal(8.3, 0.4, n).round(2)
          return pd.DataFrame({'renda': renda, 'y': (renda > np.median(renda)).astype(int)})
    `,
    casos: [{ setup: 'df = _gerar(1, 120)' }, { setup: 'df = _gerar(2, 60)' }],
    tolerancia: 0.01,
    template: py`
      from sklearn.model_selection import train_test_split
      from sklearn.preprocessing import StandardScaler

      X, y = df[['renda']], df['y']
    `,
    dica: 'fit recebe só o treino; transform serve para os dois. O que o scaler aprendeu fica em mean_[0] e scale_[0].',
    solucao: py`
      from sklearn.model_selection import train_test_split
      from sklearn.preprocessing import StandardScaler

      X, y = df[['renda']], df['y']
      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.25, random_state=42)

      scaler = StandardScaler().fit(X_treino)
      print(f'{scaler.mean_[0]:.2f}')
      print(f'{scaler.scale_[0]:.2f}')
      print(f'{scaler.transform(X_teste).mean():.2f}')
    `,
  },
  {
    id: 'tr-04',
    titulo: 'Churn do clube de assinatura',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um clube de assinatura de cafés especiais quer prever quem vai cancelar. O sistema só guarda dados
        brutos: datas, totais e categorias. Cabe a você transformá-los em algo que um modelo entenda.
      </p>
      <p>
        O DataFrame <code>df</code> tem as datas <code>data_cadastro</code> e <code>data_ultima_compra</code>, os números
        <code>num_pedidos</code> e <code>valor_total</code>, o <code>plano</code> (basico &lt; plus &lt; premium), a
        <code>regiao</code> e o alvo <code>cancelou</code>. A data de referência é 1º de outubro de 2026.
      </p>
      <ol>
        <li>
          Crie <code>ticket_medio</code> (<code>valor_total</code> ÷ <code>num_pedidos</code>), <code>dias_sem_comprar</code> (dias da
          última compra até a referência) e <code>meses_de_casa</code> (dias do cadastro até a referência, com divisão inteira por 30).
        </li>
        <li>
          Use como X essas três colunas, <code>num_pedidos</code>, <code>plano</code> e <code>regiao</code>, nessa ordem, e como y,
          <code>cancelou</code>. Separe com <code>test_size=0.25</code>, <code>random_state=42</code> e <code>stratify=y</code>.
        </li>
        <li>
          Num <code>ColumnTransformer</code>, aplique <code>StandardScaler()</code> às quatro colunas numéricas,
          <code>OrdinalEncoder(categories=[['basico', 'plus', 'premium']])</code> ao plano e
          <code>OneHotEncoder(handle_unknown='ignore')</code> à região.
        </li>
        <li>Ponha-o num <code>Pipeline</code> com <code>LogisticRegression(max_iter=1000)</code> e ajuste no treino.</li>
      </ol>
      <p>
        Imprima a média de <code>ticket_medio</code> na tabela inteira, com 2 casas, e, na outra linha, a acurácia no teste, com 3 casas.
        Com outros dados, sairia:
      </p>
      ${codigo('108.42\n0.790')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, n=400):
          r = np.random.default_rng(seed)
          referencia = pd.Timestamp('2026-10-01')
          cadastro = r.integers(30, 900, n)
          dias = r.integers(1, 120, n)
          cadastro = np.maximum(cadastro, dias)
          pedidos = r.integers(1, 30, n)
          nivel = r.choice(3, n, p=[0.5, 0.3, 0.2])
          regiao = r.choice(['Sudeste', 'Sul', 'Nordeste', 'Centro-Oeste'], n)
          ticket = np.maximum(r.normal(90, 20, n), 30) + np.array([0, 30, 70])[nivel]
          z = 0.04 * dias - 0.08 * pedidos - 0.6 * nivel - 1.2 + r.normal(0, 0.8, n)
          return pd.DataFrame({
              'data_cadastro': referencia - pd.to_timedelta(cadastro, unit='D'),
              'data_ultima_compra': referencia - pd.to_timedelta(dias, unit='D'),
              'num_pedidos': pedidos,
              'valor_total': (ticket * pedidos).round(2),
              'plano': np.array(['basico', 'plus', 'premium'])[nivel],
              'regiao': regiao,
              'cancelou': (z > 0).astype(int),
          })
    `,
    casos: [{ setup: 'df = _gerar(7)' }, { setup: 'df = _gerar(8)' }, { setup: 'df = _gerar(35)' }],
    tolerancia: 0.005,
    template: py`
      from sklearn.compose import ColumnTransformer
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import OneHotEncoder, OrdinalEncoder, StandardScaler

      referencia = pd.Timestamp('2026-10-01')
      df['ticket_medio'] = df['valor_total'] / df['num_pedidos']
    `,
    dica: "A diferença entre datas vira dias com .dt.days: (referencia - df['data_ultima_compra']).dt.days. No fim, pipeline.score(X_teste, y_teste) dá a acurácia. Não esqueça stratify=y na separação.",
    solucao: py`
      from sklearn.compose import ColumnTransformer
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import OneHotEncoder, OrdinalEncoder, StandardScaler

      referencia = pd.Timestamp('2026-10-01')
      df['ticket_medio'] = df['valor_total'] / df['num_pedidos']
      df['dias_sem_comprar'] = (referencia - df['data_ultima_compra']).dt.days
      df['meses_de_casa'] = (referencia - df['data_cadastro']).dt.days // 30

      numericas = ['ticket_medio', 'dias_sem_comprar', 'meses_de_casa', 'num_pedidos']
      X, y = df[numericas + ['plano', 'regiao']], df['cancelou']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, random_state=42, stratify=y)

      preparo = ColumnTransformer([
          ('num', StandardScaler(), numericas),
          ('plano', OrdinalEncoder(categories=[['basico', 'plus', 'premium']]), ['plano']),
          ('regiao', OneHotEncoder(handle_unknown='ignore'), ['regiao']),
      ])
      modelo = Pipeline([('preparo', preparo), ('logistica', LogisticRegression(max_iter=1000))])
      modelo.fit(X_treino, y_treino)

      print(f"{df['ticket_medio'].mean():.2f}")
      print(f'{modelo.score(X_teste, y_teste):.3f}')
    `,
  },
  {
    id: 'tr-05',
    titulo: 'Box-Cox à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz λ. A segunda, valores positivos separados por espaço. Imprima cada valor transformado na sua
        própria linha, com 4 casas: (x^λ − 1) ÷ λ ou, quando λ = 0, ln x.
      </p>
      ${exemplo(raizDeLambda)}
    `,
    setup: '',
    casos: [
      raizDeLambda,
      { stdin: '0\n1 10 100 1000\n' },
      { stdin: '-1\n0.5 1 2 4\n' },
      { stdin: '1\n3.5 10\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      import math

      lam = float(input())
      valores = [float(v) for v in input().split()]
    `,
    dica: 'Trate λ = 0 à parte, com math.log(x): a outra fórmula dividiria por zero. Em Python, x elevado a λ é x ** lam.',
    solucao: py`
      import math

      lam = float(input())
      valores = [float(v) for v in input().split()]

      for x in valores:
          t = math.log(x) if lam == 0 else (x ** lam - 1) / lam
          print(f'{t + 0.0:.4f}')  # somar 0.0 transforma -0.0 em 0.0
    `,
  },
  {
    id: 'tr-06',
    titulo: 'A ordem que o OrdinalEncoder escolhe',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem a coluna <code>tamanho</code>, com P, M, G e GG. A lista <code>ORDEM</code>, com os quatro na
        ordem certa, também já existe. Imprima três linhas, com os itens separados por espaço:
      </p>
      <ol>
        <li>as categorias, na ordem que um <code>OrdinalEncoder()</code> ajustado em <code>df[['tamanho']]</code> escolhe;</li>
        <li>os códigos que ele dá às 5 primeiras linhas, como números inteiros;</li>
        <li>os códigos das 5 primeiras linhas com <code>OrdinalEncoder(categories=[ORDEM])</code>.</li>
      </ol>
      <p>Para os tamanhos P, M, G, GG e P, sairia:</p>
      ${codigo('G GG M P\n3 2 0 1 3\n0 1 2 3 0')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      from sklearn.preprocessing import OrdinalEncoder

      ORDEM = ['P', 'M', 'G', 'GG']
    `,
    casos: [
      { setup: "df = pd.DataFrame({'tamanho': ['M', 'GG', 'P', 'G', 'M', 'P']})" },
      { setup: "df = pd.DataFrame({'tamanho': ['G', 'G', 'GG', 'P', 'M']})" },
    ],
    tolerancia: null,
    template: py`
      padrao = OrdinalEncoder()
    `,
    dica: 'fit_transform devolve uma matriz de uma coluna, com números como 2.0: use [:5, 0] e astype(int). As categorias ficam em categories_[0].',
    solucao: py`
      padrao = OrdinalEncoder()
      codigos = padrao.fit_transform(df[['tamanho']])[:5, 0].astype(int)
      certos = OrdinalEncoder(categories=[ORDEM]).fit_transform(df[['tamanho']])[:5, 0].astype(int)

      print(*padrao.categories_[0])
      print(*codigos)
      print(*certos)
    `,
  },
];
