/*
 * Defines six graded Python exercises that climb from naive and seasonal baselines to a full
 * model-versus-baseline decision. In the entries with modo 'variaveis' each case supplies Python
 * that creates the input variables, while in the 'stdin' ones it supplies the text that input()
 * reads, so template and solution must obtain their data in the matching way. Three worked cases
 * are constants because the same object is shown in the statement and reused as the first case,
 * which keeps the printed example and the tested one identical. The bakery exercises put PADARIA
 * in the common setup, and their cases then call _padaria with different arguments.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';
import { PADARIA } from './padaria';

/**
 * With n_teste = 7 the split is one week each. The naive forecast repeats 25, so its errors are
 * 14, 12, 13, 11, 3, 8 and 2, which sum to 63 and give 9.00. The seasonal one compares each day
 * with the same weekday before: 1 + 1 + 1 + 1 + 2 + 3 + 2 = 11, and 11 / 7 rounds to 1.57. The
 * numbers repeat loja.treino followed by loja.teste from dados.ts but are typed again here, so a
 * change there has to be copied by hand, and esperado recomputed, for article and exercise to
 * agree.
 */
const duasSemanas = {
  setup: py`
    vendas = [10, 12, 11, 13, 20, 30, 25, 11, 13, 12, 14, 22, 33, 27]
    n_teste = 7
  `,
  esperado: 'ingenua: MAE = 9.00\nsazonal: MAE = 1.57\nvence: sazonal\n',
};

/**
 * Here the test size is 12 // 4 = 3, and the starts are 12 - 3 × 3 = 3, then 6 and 9. Both ends of
 * a printed interval are inclusive, which is why the solution subtracts 1 from each exclusive
 * bound: a test starting at 3 prints as 3-5 and its training part as 0-2. Since 12 divides evenly
 * by 4, this example doesn't show where a remainder goes. The later case 100 5 does: tests have 16
 * values and start at 20, so the first training part has 20 values, not 16.
 */
const tresFolds = {
  stdin: '12 3\n',
  esperado: 'fold 1: treino 0-2 teste 3-5\nfold 2: treino 0-5 teste 6-8\nfold 3: treino 0-8 teste 9-11\n',
};

/**
 * With alpha 0.5 the forecast starts at 10, and the first value, also 10, leaves it there; then 12
 * moves it to 11, 11 keeps it and 15 lifts it to 13. Each printed line is the forecast for the
 * following value, so the final 13.00 has no real value to meet. The solution's zip of serie[1:]
 * with the forecasts drops it, leaving errors 2, 0 and 4 and a mean of 6 / 3 = 2.00. Dividing by
 * the number of errors, one less than the number of values, matters: dividing by 4 would give
 * 1.50.
 */
const quatroDias = { stdin: '0.5\n10 12 11 15\n', esperado: '10.00\n11.00\n11.00\n13.00\n2.00\n' };

/**
 * Cases probe the edges of each rule. In ser-01 a rising series lets the naive forecast win (3.75
 * against 9.50), a 10-day test forces the cycle to wrap, and constant sales tie at 0, where the
 * strict < picks sazonal. In ser-04, dropna() runs before the split, so 140 days become 133 rows:
 * 105 for training and 28 for testing. The verdict uses the unrounded ratio, so 0.896 prints as
 * 0.90 yet still favours the model. In ser-06, max keeps the first of equal values, and keys
 * inserted from 1 to 14 make that the smallest k.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ser-01',
    titulo: 'Ingênua ou sazonal?',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a lista <code>vendas</code>, com um valor por dia em ordem de tempo, e o número <code>n_teste</code>. Os
        últimos <code>n_teste</code> valores são o teste, e o resto é o treino. Compare dois baselines:
      </p>
      <ul>
        <li>a previsão <strong>ingênua</strong> repete o último valor do treino;</li>
        <li>
          a <strong>sazonal</strong>, com m = 7, repete a última semana do treino, em ciclo. O dia i do teste, contado de 0,
          recebe o valor da posição len(treino) − 7 + (i mod 7).
        </li>
      </ul>
      <p>
        Imprima o MAE de cada uma, com 2 casas decimais. Na terceira linha, imprima <code>vence: ingenua</code> se o MAE dela for
        menor, ou <code>vence: sazonal</code> nos outros casos, inclusive no empate. No primeiro caso, o exemplo resolvido do
        artigo, sai:
      </p>
      ${codigo(duasSemanas.esperado)}
    `,
    setup: '',
    casos: [
      duasSemanas,
      {
        setup: py`
          vendas = [50, 52, 51, 53, 54, 55, 57, 58, 59, 61, 62, 63, 65, 66, 67, 69]
          n_teste = 4
        `,
      },
      {
        setup: py`
          vendas = [5, 9, 7, 8, 30, 40, 35, 6, 8, 8, 9, 28, 44, 33, 7, 10, 9, 8, 31, 41, 36]
          n_teste = 10
        `,
      },
      { setup: 'vendas = [5] * 10\nn_teste = 3' },
    ],
    tolerancia: null,
    template: py`
      treino, teste = vendas[:-n_teste], vendas[-n_teste:]
      # só para ver os dados: apague antes de enviar
      print(treino)
      print(teste)

      # Imprima as três linhas pedidas
    `,
    dica: 'A previsão sazonal do dia i é treino[len(treino) - 7 + i % 7]. O MAE é a média de abs(real - previsto).',
    solucao: py`
      treino, teste = vendas[:-n_teste], vendas[-n_teste:]

      def mae(previsao):
          return sum(abs(real - previsto) for real, previsto in zip(teste, previsao)) / n_teste

      ingenua = mae([treino[-1]] * n_teste)
      sazonal = mae([treino[len(treino) - 7 + i % 7] for i in range(n_teste)])
      print(f'ingenua: MAE = {ingenua:.2f}')
      print(f'sazonal: MAE = {sazonal:.2f}')
      print('vence: ingenua' if ingenua < sazonal else 'vence: sazonal')
    `,
  },
  {
    id: 'ser-02',
    titulo: 'Lags e média móvel sem vazamento',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> traz a <code>data</code> e as <code>vendas</code> de uma padaria, um dia por linha.
        Acrescente a ele:
      </p>
      <ul>
        <li><code>lag_1</code> e <code>lag_7</code>: as vendas de 1 e de 7 dias antes, com <code>shift</code>;</li>
        <li><code>media_7</code>: a média dos 7 dias até ontem, sem o próprio dia;</li>
        <li><code>dia_semana</code>: o número do dia da semana, com a segunda-feira em 0.</li>
      </ul>
      <p>
        Tire as linhas com NaN. Imprima quantas sobraram e, na linha seguinte, a primeira delas. A data sai como AAAA-MM-DD, a
        média tem 2 casas decimais, e os outros números são inteiros. Com outros dados, sairia:
      </p>
      ${codigo('linhas: 43\n2026-01-12: vendas=84 lag_1=97 lag_7=79 media_7=91.43 dia=0')}
    `,
    setup: PADARIA,
    casos: [{ setup: 'df = _padaria(1, 30)' }, { setup: 'df = _padaria(8, 60)' }],
    tolerancia: null,
    template: py`
      print(df.head(10))  # só para ver os dados: apague antes de enviar

      # Crie as quatro colunas e imprima as duas linhas pedidas
    `,
    dica: "Use shift(1) antes de rolling(7).mean() e depois dropna(). Os lags viram float: converta com int. O dia sai de df['data'].dt.dayofweek, e f'{data:%Y-%m-%d}' formata a data.",
    solucao: py`
      df['lag_1'] = df['vendas'].shift(1)
      df['lag_7'] = df['vendas'].shift(7)
      df['media_7'] = df['vendas'].shift(1).rolling(7).mean()
      df['dia_semana'] = df['data'].dt.dayofweek
      df = df.dropna()

      p = df.iloc[0]
      print(f'linhas: {len(df)}')
      print(f"{p['data']:%Y-%m-%d}: vendas={int(p['vendas'])} lag_1={int(p['lag_1'])} lag_7={int(p['lag_7'])} "
            f"media_7={p['media_7']:.2f} dia={int(p['dia_semana'])}")
    `,
  },
  {
    id: 'ser-03',
    titulo: 'Os folds da validação no tempo',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem uma linha com dois inteiros: <code>n</code>, o tamanho da série, e <code>k</code>, o número de folds.
        Reproduza o <code>TimeSeriesSplit(n_splits=k)</code>, sem usá-lo:
      </p>
      <ul>
        <li>cada teste tem <code>n // (k + 1)</code> valores;</li>
        <li>os testes ficam no fim da série, um depois do outro, e o primeiro começa em n − k × o tamanho do teste;</li>
        <li>o treino de cada fold vai do índice 0 até logo antes do seu teste.</li>
      </ul>
      <p>
        Imprima uma linha por fold, contando os folds a partir de 1. Cada intervalo mostra o primeiro e o último índice que fazem
        parte dele.
      </p>
      ${exemplo(tresFolds)}
    `,
    setup: '',
    casos: [tresFolds, { stdin: '100 5\n' }, { stdin: '30 4\n' }],
    tolerancia: null,
    template: py`
      n, k = map(int, input().split())

      # Imprima uma linha por fold
    `,
    dica: 'Com i contado de 0, o teste do fold i começa em n − (k − i) × o tamanho do teste. O que sobra da divisão fica no primeiro treino.',
    solucao: py`
      n, k = map(int, input().split())

      tamanho = n // (k + 1)
      for i in range(k):
          inicio = n - (k - i) * tamanho
          print(f'fold {i + 1}: treino 0-{inicio - 1} teste {inicio}-{inicio + tamanho - 1}')
    `,
  },
  {
    id: 'ser-04',
    titulo: 'Quantos pães assar amanhã?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> toda noite, uma padaria prevê as vendas do dia seguinte para decidir quanto assar. Hoje ela
        repete o mesmo dia da semana passada, e só troca isso por um modelo se o erro cair mais de 10%. O DataFrame
        <code>df</code> tem 140 dias de <code>data</code> e <code>vendas</code>, e as últimas 28 linhas são o teste.
        <code>LinearRegression</code> e <code>mean_absolute_error</code> já estão importados.
      </p>
      <ol>
        <li>
          Crie <code>lag_1</code>, <code>lag_7</code>, <code>media_7</code> (os 7 dias até ontem) e <code>dia_semana</code>
          (segunda-feira = 0). Tire as linhas com NaN: sobram 133.
        </li>
        <li>Separe, sem embaralhar, as últimas 28 linhas para o teste.</li>
        <li>
          Ajuste uma <code>LinearRegression</code> nas quatro features do treino, com o dia da semana como um número comum, e
          calcule o MAE no teste.
        </li>
        <li>Calcule, no mesmo teste, o MAE do baseline sazonal, que prevê <code>lag_7</code>.</li>
      </ol>
      <p>
        Imprima os dois erros e a razão entre eles (regressão ÷ baseline), com 2 casas decimais. Na última linha, imprima
        <code>vale usar o modelo</code> se a razão, sem arredondar, for menor que 0,9, ou <code>fique com o baseline</code>. Com
        outros dados, sairia:
      </p>
      ${codigo('baseline sazonal: MAE = 8.00\nregressao: MAE = 6.40\nrazao: 0.80\nvale usar o modelo')}
      <p>
        <strong>Para pensar:</strong> o dia da semana como um número de 0 a 6 combina com uma regressão linear? O que mudaria com
        uma coluna one-hot para cada dia?
      </p>
    `,
    setup: py`
      ${PADARIA}

      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_absolute_error
    `,
    casos: [
      { setup: 'df = _padaria(3)' },
      { setup: 'df = _padaria(17)' },
      { setup: "df = _padaria(1)\ndf['vendas'] += 2 * df.index" },
    ],
    tolerancia: null,
    template: py`
      print(df.tail(10))  # só para ver os dados: apague antes de enviar

      # Imprima as quatro linhas pedidas
    `,
    dica: "Depois do dropna(), o treino é df.iloc[:-28], e o teste, df.iloc[-28:]. O baseline não treina nada: a previsão dele é a coluna teste['lag_7'].",
    solucao: py`
      df['lag_1'] = df['vendas'].shift(1)
      df['lag_7'] = df['vendas'].shift(7)
      df['media_7'] = df['vendas'].shift(1).rolling(7).mean()
      df['dia_semana'] = df['data'].dt.dayofweek
      df = df.dropna()

      features = ['lag_1', 'lag_7', 'media_7', 'dia_semana']
      treino, teste = df.iloc[:-28], df.iloc[-28:]
      modelo = LinearRegression().fit(treino[features], treino['vendas'])
      mae_modelo = mean_absolute_error(teste['vendas'], modelo.predict(teste[features]))
      mae_baseline = mean_absolute_error(teste['vendas'], teste['lag_7'])

      razao = mae_modelo / mae_baseline
      print(f'baseline sazonal: MAE = {mae_baseline:.2f}')
      print(f'regressao: MAE = {mae_modelo:.2f}')
      print(f'razao: {razao:.2f}')
      print('vale usar o modelo' if razao < 0.9 else 'fique com o baseline')
    `,
  },
  {
    id: 'ser-05',
    titulo: 'Suavização exponencial à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada tem α, e a segunda, os valores da série, separados por espaço. Faça a suavização exponencial
        simples. A primeira previsão é igual ao primeiro valor, e cada valor y que chega a atualiza:
      </p>
      ${codigo('prev ← α × y + (1 − α) × prev')}
      <p>
        Imprima, uma por linha, a previsão do 2º valor, a do 3º e assim por diante, até a do valor que viria depois do último.
        São tantas linhas quantos são os valores. Numa linha a mais, imprima o MAE das previsões que têm um valor real, do 2º ao
        último. Use 2 casas decimais em tudo.
      </p>
      ${exemplo(quatroDias)}
    `,
    setup: '',
    casos: [quatroDias, { stdin: '0.2\n100 104 98 110 107 103\n' }, { stdin: '0.9\n5 5 5 20 20\n' }],
    tolerancia: 0.01,
    template: py`
      alfa = float(input())
      serie = [float(v) for v in input().split()]

      # Imprima as previsões e, por último, o MAE
    `,
    dica: 'Comece com prev = serie[0]. Para cada y da série, atualize prev e guarde: é a previsão do valor seguinte. No MAE, emparelhe as previsões com serie[1:].',
    solucao: py`
      alfa = float(input())
      serie = [float(v) for v in input().split()]

      prev = serie[0]
      previsoes = []
      for y in serie:
          prev = alfa * y + (1 - alfa) * prev
          previsoes.append(prev)
          print(f'{prev:.2f}')

      erros = [abs(real - previsto) for real, previsto in zip(serie[1:], previsoes)]
      print(f'{sum(erros) / len(erros):.2f}')
    `,
  },
  {
    id: 'ser-06',
    titulo: 'O dia da semana que mais pesa',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Qual dia do passado mais se parece com hoje? O DataFrame <code>df</code> traz as <code>vendas</code> diárias de uma
        padaria. Para k de 1 a 14, calcule a autocorrelação r<sub>k</sub>: a correlação de Pearson entre <code>vendas[k:]</code> e
        <code>vendas[:-k]</code>. Imprima, um por linha:
      </p>
      <ol>
        <li>o k do maior r<sub>k</sub> (no empate, o menor k);</li>
        <li>esse r<sub>k</sub>, com 3 casas decimais;</li>
        <li>r<sub>1</sub>, com 3 casas decimais.</li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('7\n0.712\n0.405')}
    `,
    setup: PADARIA,
    casos: [{ setup: 'df = _padaria(1, 140)' }, { setup: 'df = _padaria(7, 84)' }],
    tolerancia: 0.001,
    template: py`
      vendas = df['vendas'].to_numpy()

      # Calcule as 14 autocorrelações
    `,
    dica: 'Monte um dicionário r com np.corrcoef(vendas[k:], vendas[:-k])[0, 1] para cada k. max(r, key=r.get) dá a chave do maior valor.',
    solucao: py`
      vendas = df['vendas'].to_numpy()

      r = {k: np.corrcoef(vendas[k:], vendas[:-k])[0, 1] for k in range(1, 15)}
      melhor = max(r, key=r.get)
      print(melhor)
      print(f'{r[melhor]:.3f}')
      print(f'{r[1]:.3f}')
    `,
  },
];
