/*
 * Builds the seven Python exercises on regression error metrics, from MAE and RMSE by hand to
 * choosing a quantity by its cost. An exercise pairs a statement with a starter template, a hint,
 * a full solution and the cases that supply its input. Data reaches the student's code in two
 * ways: as text lines read with input(), or as variables that Python setup code has already
 * created. Three small cases are constants because the statement shows them as an example and the
 * case list uses them too, so both stay equal. The statement, hint, template and solution repeat
 * the same names, seeds and decimal places, so they have to change together.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The errors, real minus predicted, are -2, 2, -3 and 4. Their absolute values add up to 11, and
 * 11 / 4 = 2.75; their squares add up to 33, and 33 / 4 = 8.25, whose root prints as 2.87. The
 * leading 4 must match the number of values, because the solution divides by it and not by the
 * length of the lists. The same pairs are REAIS and PREVISTOS in dados.ts and the first case of
 * mr-02, where R² = 1 - 33 / 500 = 0.934 and the MAPE is 0.5 / 4 = 12.50%. New numbers here would
 * leave those out of step.
 */
const quatroPrevisoes = { stdin: '4\n10 20 30 40\n12 18 33 36\n', esperado: '2.75\n8.25\n2.87\n' };
/**
 * One pair falls on each side of the pinball loss, so an answer that mixes up the two weights
 * gives another mean. For 10 against 8 the forecast is short by 2 and costs 0.8 × 2 = 1.6; for 5
 * against 8 it is over by 3 and costs 0.2 × 3 = 0.6; the mean is 2.2 / 2 = 1.100. With the weights
 * swapped it would be (0.4 + 2.4) / 2 = 1.400. The hint of mr-05 quotes these products, so it
 * depends on these values. There is no count line here: the first line is tau, and the solution
 * divides by the number of pairs.
 */
const faltaESobra = { stdin: '0.8\n10 5\n8 8\n', esperado: '1.100\n' };
/**
 * The zero pair separates the two metrics. The MAPE skips it and averages 2/10 and 5/20, which
 * gives 22.5%. The WAPE keeps its error of 1 in the numerator: (2 + 5 + 1) / 30 = 26.7%, while
 * dropping the pair would give 7 / 30 = 23.3%. A case needs at least one real value other than
 * zero, or the solution divides by zero in both metrics. The negative case of mr-06 also needs the
 * absolute value in the denominators: its WAPE is 6 / 14 = 42.9%, but a signed sum of the real
 * values would give 6 / 6 = 100%.
 */
const comUmZero = { stdin: '10 20 0\n12 15 1\n', esperado: 'zeros: 1\nmape: 22.5%\nwape: 26.7%\n' };

/**
 * With modo 'variaveis', the setup of the exercise defines _gerar where data is generated, and the
 * setup of a case calls it, so the shared part has to run first. Fixed seeds keep the data
 * repeatable. In mr-03, the coefficients 1.5 and -0.8 bend the curve in opposite directions, so
 * the residual correlation appears with both signs. In mr-04, the forest must stay last in the
 * list, because the final line reuses previsto after the loop. In mr-07, the margins give tau =
 * 0.750, 0.333 and 0.667; the last two cases share a seed, so only the costs differ. Blocks passed
 * to codigo are typed by hand and don't follow the data.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'mr-01',
    titulo: 'MAE, MSE e RMSE na mão',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz N. A segunda traz N valores reais, e a terceira, as N previsões, na mesma ordem. Os
        números são separados por espaço e podem ser decimais.
      </p>
      <p>Imprima o MAE, o MSE e o RMSE, um por linha, com 2 casas decimais.</p>
      ${exemplo(quatroPrevisoes)}
    `,
    setup: '',
    casos: [
      quatroPrevisoes,
      { stdin: '5\n100 120 90 80 110\n100 120 90 80 150\n' },
      { stdin: '3\n1.5 2.5 3.5\n2 2 4\n' },
    ],
    tolerancia: null,
    template: py`
      n = int(input())
      reais = [float(v) for v in input().split()]
      previstos = [float(v) for v in input().split()]

      # Calcule e imprima as três métricas
    `,
    dica: 'Monte primeiro a lista dos erros, real menos previsto, com zip. O MAE é a média dos valores absolutos; o MSE, a dos quadrados; e o RMSE, a raiz do MSE.',
    solucao: py`
      n = int(input())
      reais = [float(v) for v in input().split()]
      previstos = [float(v) for v in input().split()]

      erros = [y - p for y, p in zip(reais, previstos)]
      mae = sum(abs(e) for e in erros) / n
      mse = sum(e ** 2 for e in erros) / n
      print(f'{mae:.2f}')
      print(f'{mse:.2f}')
      print(f'{mse ** 0.5:.2f}')
    `,
  },
  {
    id: 'mr-02',
    titulo: 'R² e MAPE com o scikit-learn',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem as listas <code>y_true</code>, com os valores reais, e <code>y_pred</code>, com as previsões. Nenhum valor
        real é zero. Imprima, um por linha:
      </p>
      <ol>
        <li>o R², calculado com <code>r2_score</code>, com 3 casas decimais;</li>
        <li>
          o MAPE em porcentagem, isto é, <code>mean_absolute_percentage_error</code> vezes 100, com 2 casas decimais e sem o
          sinal %.
        </li>
      </ol>
      <p>Nas duas funções, a ordem dos argumentos muda o resultado: o real vem primeiro. No primeiro caso, sai:</p>
      ${codigo('0.934\n12.50')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          y_true = [10, 20, 30, 40]
          y_pred = [12, 18, 33, 36]
        `,
      },
      {
        setup: py`
          y_true = [250, 310, 180, 420, 390, 275]
          y_pred = [240, 330, 200, 380, 400, 260]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      from sklearn.metrics import mean_absolute_percentage_error, r2_score

      # Imprima o R² e o MAPE
    `,
    dica: 'Apesar do nome, a função devolve o MAPE como fração: 0.125 no primeiro caso. Multiplique por 100.',
    solucao: py`
      from sklearn.metrics import mean_absolute_percentage_error, r2_score

      print(f'{r2_score(y_true, y_pred):.3f}')
      print(f'{100 * mean_absolute_percentage_error(y_true, y_pred):.2f}')
    `,
  },
  {
    id: 'mr-03',
    titulo: 'Os resíduos denunciam a curva',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as colunas <code>x</code> e <code>y</code>, ligadas por uma curva. O código inicial
        acrescenta <code>x2</code>, o quadrado de <code>x</code>. Aqui se examinam os resíduos do próprio ajuste: use todas as
        linhas, sem separar treino e teste.
      </p>
      <p>
        Ajuste uma <code>LinearRegression</code> só com <code>x</code> e outra com <code>x</code> e <code>x2</code>. Imprima
        cinco números, um por linha:
      </p>
      <ol>
        <li>o RMSE do primeiro modelo, com 2 casas decimais;</li>
        <li>o R² dele, com 3;</li>
        <li>o RMSE do segundo, com 2;</li>
        <li>o R² dele, com 3;</li>
        <li>
          a correlação (<code>np.corrcoef</code>) entre os resíduos do <strong>primeiro</strong> modelo, real menos previsto, e
          a coluna <code>x2</code>, com 3.
        </li>
      </ol>
      <p>Uma correlação forte, positiva ou negativa, mostra que a reta deixou um padrão nos resíduos.</p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, a):
          r = np.random.default_rng(seed)
          x = r.uniform(-3, 3, 150)
          y = a * x ** 2 + 2 * x + r.normal(0, 1, 150)
          return pd.DataFrame({'x': x, 'y': y})
    `,
    casos: [{ setup: 'df = _gerar(1, 1.5)' }, { setup: 'df = _gerar(2, -0.8)' }],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_squared_error, r2_score

      df['x2'] = df['x'] ** 2
      # Ajuste os dois modelos e examine os resíduos do primeiro
    `,
    dica: "Os resíduos são df['y'] menos a previsão do modelo que só viu df[['x']]. np.corrcoef(residuos, df['x2']) devolve uma matriz 2 × 2, e a correlação está fora da diagonal, em [0, 1].",
    solucao: py`
      import numpy as np
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_squared_error, r2_score

      df['x2'] = df['x'] ** 2
      y = df['y']

      def prever(colunas):
          return LinearRegression().fit(df[colunas], y).predict(df[colunas])

      reta, parabola = prever(['x']), prever(['x', 'x2'])
      for previsto in (reta, parabola):
          print(f'{np.sqrt(mean_squared_error(y, previsto)):.2f}')
          print(f'{r2_score(y, previsto):.3f}')

      correlacao = np.corrcoef(y - reta, df['x2'])[0, 1]
      print(f'{correlacao:.3f}')
    `,
  },
  {
    id: 'mr-04',
    titulo: 'Demanda de bicicletas compartilhadas',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o sistema de bicicletas compartilhadas de uma cidade precisa prever os aluguéis de cada hora,
        para redistribuir as bicicletas entre as estações. A gerente quer saber por quantas bicicletas a previsão erra, em
        média, e se vale trocar o modelo linear de hoje. O DataFrame <code>df</code> traz <code>hora</code> (0 a 23),
        <code>temperatura</code>, <code>chuva</code> (0 ou 1), <code>fim_de_semana</code> (0 ou 1) e o alvo,
        <code>alugueis</code>.
      </p>
      <ol>
        <li>
          Com todas as colunas menos o alvo em X, separe os dados com
          <code>train_test_split(X, y, test_size=0.25, random_state=42)</code>.
        </li>
        <li>
          Treine uma <code>LinearRegression()</code> e uma
          <code>RandomForestRegressor(n_estimators=200, min_samples_leaf=2, random_state=42)</code>.
        </li>
        <li>
          Imprima uma linha por modelo, primeiro <code>linear</code> e depois <code>floresta</code>, com as métricas no teste: o
          MAE e o RMSE com 2 casas decimais, e o R² com 3.
        </li>
        <li>
          Na terceira linha, imprima só o resíduo médio (y − ŷ) da floresta no teste, com 2 casas decimais. Perto de zero, ele
          diz que ela não erra sempre para o mesmo lado.
        </li>
      </ol>
      <p>A linha de um modelo tem este formato:</p>
      ${codigo('linear: MAE 22.44 RMSE 28.58 R2 0.231')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 1500
          hora = r.integers(0, 24, n)
          temp = r.normal(22, 5, n).round(1)
          chuva = (r.random(n) < 0.2).astype(int)
          fds = (r.random(n) < 2 / 7).astype(int)
          passeio = 60 * np.exp(-((hora - 14) / 4) ** 2)
          trabalho = 90 * np.exp(-((hora - 8) / 1.5) ** 2) + 110 * np.exp(-((hora - 18) / 1.8) ** 2)
          pico = np.where(fds == 1, passeio, trabalho)
          alugueis = (15 + pico + 2.5 * (temp - 22) - 25 * chuva + r.normal(0, 8, n)).clip(0).round()
          return pd.DataFrame({'hora': hora, 'temperatura': temp, 'chuva': chuva,
                               'fim_de_semana': fds, 'alugueis': alugueis})
    `,
    casos: [{ setup: 'df = _gerar(41)' }],
    tolerancia: 0.01,
    template: py`
      import numpy as np
      from sklearn.ensemble import RandomForestRegressor
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_absolute_error, mean_squared_error, r2_score
      from sklearn.model_selection import train_test_split

      X = df.drop(columns='alugueis')
      y = df['alugueis']
      # Separe, treine e compare os dois modelos
    `,
    dica: 'Percorra uma lista de pares (nome, modelo): ajuste, preveja e calcule as três métricas. Se a floresta for a última, a previsão dela ainda está na variável quando o laço acaba.',
    solucao: py`
      import numpy as np
      from sklearn.ensemble import RandomForestRegressor
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_absolute_error, mean_squared_error, r2_score
      from sklearn.model_selection import train_test_split

      X = df.drop(columns='alugueis')
      y = df['alugueis']
      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.25, random_state=42)

      modelos = [
          ('linear', LinearRegression()),
          ('floresta', RandomForestRegressor(n_estimators=200, min_samples_leaf=2, random_state=42)),
      ]
      for nome, modelo in modelos:
          previsto = modelo.fit(X_treino, y_treino).predict(X_teste)
          mae = mean_absolute_error(y_teste, previsto)
          rmse = np.sqrt(mean_squared_error(y_teste, previsto))
          print(f'{nome}: MAE {mae:.2f} RMSE {rmse:.2f} R2 {r2_score(y_teste, previsto):.3f}')

      # A última previsão do laço é a da floresta
      print(f'{np.mean(y_teste - previsto):.2f}')
    `,
  },
  {
    id: 'mr-05',
    titulo: 'A perda pinball na mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz <code>tau</code>. A segunda traz os valores reais, e a terceira, as previsões, na
        mesma ordem. Para um valor real y e a sua previsão q, a perda pinball é:
      </p>
      <ul>
        <li>tau × (y − q), quando y ≥ q: a previsão ficou curta;</li>
        <li>(1 − tau) × (q − y), nos outros casos: a previsão passou.</li>
      </ul>
      <p>Imprima a perda média, com 3 casas decimais.</p>
      ${exemplo(faltaESobra)}
    `,
    setup: '',
    casos: [
      faltaESobra,
      { stdin: '0.5\n3 7 2 9\n4 4 4 4\n' },
      { stdin: '0.9\n100 120 80 95 140\n110 110 110 110 110\n' },
    ],
    tolerancia: 0.001,
    template: py`
      tau = float(input())
      reais = [float(v) for v in input().split()]
      previstos = [float(v) for v in input().split()]

      # Calcule a perda de cada par e imprima a média
    `,
    dica: 'No exemplo, faltaram 2 (0,8 × 2 = 1,6) e sobraram 3 (0,2 × 3 = 0,6). Um teste rápido para o seu código: com tau = 0,5, a perda é metade do MAE.',
    solucao: py`
      tau = float(input())
      reais = [float(v) for v in input().split()]
      previstos = [float(v) for v in input().split()]

      perdas = [tau * (y - q) if y >= q else (1 - tau) * (q - y) for y, q in zip(reais, previstos)]
      print(f'{sum(perdas) / len(perdas):.3f}')
    `,
  },
  {
    id: 'mr-06',
    titulo: 'Zeros: MAPE ou WAPE?',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz os valores reais, e alguns podem ser zero. A segunda traz as previsões, na mesma
        ordem. Imprima três linhas, no formato do exemplo:
      </p>
      <ol>
        <li>quantos valores reais são zero;</li>
        <li>o MAPE, calculado só nos pares em que o valor real não é zero;</li>
        <li>o WAPE, calculado em todos os pares.</li>
      </ol>
      <p>O MAPE e o WAPE saem em porcentagem, com 1 casa decimal e o sinal % colado no número.</p>
      ${exemplo(comUmZero)}
    `,
    setup: '',
    casos: [
      comUmZero,
      { stdin: '100 200 300\n110 190 330\n' },
      { stdin: '0 0 5 50\n1 2 4 40\n' },
      { stdin: '-4 2 0 8\n-2 3 1 6\n' },
    ],
    tolerancia: null,
    template: py`
      reais = [float(v) for v in input().split()]
      previstos = [float(v) for v in input().split()]

      # Conte os zeros e calcule o MAPE e o WAPE
    `,
    dica: 'O WAPE divide a soma dos erros absolutos pela soma dos valores reais absolutos, e o erro de um par com y = 0 entra nele. O MAPE é a média de |y − p| / |y| só entre os pares com y diferente de 0.',
    solucao: py`
      reais = [float(v) for v in input().split()]
      previstos = [float(v) for v in input().split()]

      pares = list(zip(reais, previstos))
      relativos = [abs(y - p) / abs(y) for y, p in pares if y != 0]
      mape = 100 * sum(relativos) / len(relativos)
      wape = 100 * sum(abs(y - p) for y, p in pares) / sum(abs(y) for y in reais)
      print(f'zeros: {reais.count(0)}')
      print(f'mape: {mape:.1f}%')
      print(f'wape: {wape:.1f}%')
    `,
  },
  {
    id: 'mr-07',
    titulo: 'Quantos pães assar?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma padaria assa todo dia a mesma quantidade de pães, igual à média das vendas. Cada pão que
        falta são <code>margem</code> reais de lucro perdido. Cada pão que sobra são <code>custo_pao</code> reais no lixo. A
        dona quer saber quanto assar. O array <code>hist</code> traz as vendas passadas, somados os pedidos que ficaram sem pão, e serve
        só para decidir. O array <code>futuro</code> traz as dos dias seguintes e serve só para avaliar.
      </p>
      <p>Imprima quatro linhas:</p>
      <ol>
        <li><code>tau</code> = margem / (margem + custo_pao), com 3 casas decimais.</li>
        <li>
          <code>q</code> e <code>m</code>, nesta ordem, com 1 casa decimal e separados por um espaço. O primeiro é
          <code>np.quantile(hist, tau, method='inverted_cdf')</code>, um valor do próprio histórico, sem interpolação. O segundo
          é a média de <code>hist</code>.
        </li>
        <li>
          O custo de assar <code>m</code> e o de assar <code>q</code>, nesta ordem, com 2 casas decimais e separados por um
          espaço. O custo de assar Q é a média, nos dias y de <code>futuro</code>, de
          margem × max(y − Q, 0) + custo_pao × max(Q − y, 0). Não arredonde <code>m</code> para esta conta.
        </li>
        <li>
          <code>usar o quantil</code>, se o custo de <code>q</code> for estritamente menor, ou <code>usar a media</code>, sem
          acento, se não for.
        </li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('0.800\n135.0 101.3\n98.40 86.15\nusar o quantil')}
    `,
    setup: py`
      import numpy as np

      def _gerar(seed):
          r = np.random.RandomState(seed)
          hist = np.round(np.exp(r.normal(4.5, 0.5, 200)))
          futuro = np.round(np.exp(r.normal(4.5, 0.5, 400)))
          return hist, futuro
    `,
    casos: [
      {
        setup: py`
          hist, futuro = _gerar(1)
          margem, custo_pao = 3.0, 1.0
        `,
      },
      {
        setup: py`
          hist, futuro = _gerar(2)
          margem, custo_pao = 1.0, 2.0
        `,
      },
      // Aqui a média sai mais barata.
      {
        setup: py`
          hist, futuro = _gerar(2)
          margem, custo_pao = 2.0, 1.0
        `,
      },
    ],
    tolerancia: 0.01,
    template: py`
      import numpy as np

      # Decida com hist e avalie com futuro
    `,
    dica: 'np.maximum(futuro - Q, 0) dá os pães que faltaram em cada dia. Escreva uma função custo(Q) e chame-a duas vezes.',
    solucao: py`
      import numpy as np

      tau = margem / (margem + custo_pao)
      q = np.quantile(hist, tau, method='inverted_cdf')
      m = hist.mean()

      def custo(assados):
          falta = np.maximum(futuro - assados, 0)
          sobra = np.maximum(assados - futuro, 0)
          return np.mean(margem * falta + custo_pao * sobra)

      custo_m, custo_q = custo(m), custo(q)
      print(f'{tau:.3f}')
      print(f'{q:.1f} {m:.1f}')
      print(f'{custo_m:.2f} {custo_q:.2f}')
      print('usar o quantil' if custo_q < custo_m else 'usar a media')
    `,
  },
];
