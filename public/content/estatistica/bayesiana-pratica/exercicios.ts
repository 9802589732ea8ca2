/*
 * Defines five graded Python exercises that go from updating a Beta to deciding with a ROPE. Four
 * of them read numbers from standard input and print formatted lines, while bp-04 works on a
 * DataFrame called df that its setup code creates. The sample constants below do double duty:
 * exemplo renders each one in a statement, and the same object is the first entry of that
 * exercise's casos, so the sample a learner reads is also one of the tested inputs. Changing a
 * print format in a solucao therefore means changing the matching esperado, the statement and, for
 * bp-04, the layout shown through codigo.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/** Um teste A/B dividido em 10 segmentos de tamanhos muito diferentes, com o ganho de cada um e o seu erro padrão. */
const SEGMENTOS = py`
  import numpy as np
  import pandas as pd

  def _segmentos(seed):
      r = np.random.default_rng(seed)
      clientes = r.integers(300, 20000, 10)
      reais = r.normal(0.4, 0.3, 10)
      ep = (25 / np.sqrt(clientes)).round(3)
      return pd.DataFrame({
          'segmento': [f'seg{i}' for i in range(10)],
          'clientes': clientes,
          'lift': (reais + r.normal(0, ep)).round(3),
          'ep': ep,
      })
`;

/**
 * Worked by hand from Beta(1, 1): 3 conversions in 20 visits give a = 1 + 3 = 4 and b = 1 + 17 =
 * 18, with mean 4/22 = 0.1818. The next lot, 10 in 80, starts from that pair and gives 4 + 10 = 14
 * and 18 + 70 = 88, with mean 14/102 = 0.1373. The second case of bp-01 feeds 13 in 100 at once
 * and lands on the same Beta(14, 88), which is the point the hint makes. Each line depends on the
 * one before it, so the lots cannot be handled separately.
 */
const lotes = {
  stdin: '1 1\n3 20\n10 80\n',
  esperado: 'Beta(4, 18) media 0.1818\nBeta(14, 88) media 0.1373\n',
};
/**
 * The likelihood peaks at 13/100 = 0.13, but the grid holds midpoints, so the nearest candidates
 * are 0.1295 and 0.1305, and the second has the larger logarithm. That is why the mode prints
 * 0.1305 and not 0.1300. Midpoints also keep the grid off 0 and 1, where math.log would fail. The
 * largest logarithm is subtracted before math.exp because of underflow: in the case with 200
 * conversions in 4000 visits the peak is near -794, and a double already turns exp into 0 below
 * about -745, which would leave a division by zero.
 */
const grade = { stdin: '13 100 1000\n', esperado: 'media 0.1373 moda 0.1305 exata 0.1373\n' };
/**
 * Traced through bp-03: A becomes Beta(201, 3801) with mean 0.0502, and B becomes Beta(237, 3765)
 * with mean 0.0592. The gap of 0.0090 divided by the combined standard deviation of 0.0051 gives z
 * close to 1.77, and Φ(1.77) is about 0.9616. The variance denominator here is 4002² × 4003,
 * around 64 billion, far above the 2.1 billion a 32-bit integer can hold; hence the advice in the
 * statement about dtype=float. Plain Python integers, as used in the solution, do not overflow.
 * The second case adds a tie, where z is 0 and the answer 0.5000, and a losing B.
 */
const checkout = { stdin: '200 4000 236 4000\n', esperado: 'P(B>A) = 0.9616\n' };
/**
 * Here pior = Φ(-1.1/0.48) = 0.011 and vale = 1 - Φ(-0.7/0.48) = 0.928, which leaves 0.061 for
 * equivalente. None of them passes 0.95, so the answer is inconclusivo, even though the chance of
 * any gain above zero, Φ(0.9/0.48), is about 0.97. The second case of bp-05 has four lines that
 * reach equivalente, adotar, descartar and inconclusivo in turn, so every branch is exercised.
 * With h not negative the three probabilities add up to 1, so at most one can exceed 0.95. A dp of
 * zero would divide by zero.
 */
const quaseAdotar = {
  stdin: '0.9 0.48 0.2\n',
  esperado: 'pior 0.011 equivalente 0.061 vale 0.928 -> inconclusivo\n',
};

/**
 * In bp-04, SEGMENTOS only defines the imports and _segmentos; each case then creates df, so the
 * shared setup has to run first. The three-row case forces the clamp: the sample variance of lift
 * is about 0.011 and the mean squared ep about 0.835, so tau2 is 0, every weight is 0 and every
 * shrunken gain equals the mean. The best raw segment is then sul, while idxmax resolves the
 * shrunken tie to the first row, norte. The solution relies on pandas var dividing by n - 1;
 * numpy's default divides by n and would change tau2.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'bp-01',
    titulo: 'Atualizar uma Beta em etapas',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz o a e o b da priori Beta(a, b). Cada linha seguinte é um lote de dados: as conversões k
        e as visitas n. Depois de cada lote, a posteriori é Beta(a + k, b + n − k), e ela vira a priori do próximo.
      </p>
      <p>
        Para cada lote, imprima a Beta atualizada e a média dela, a ÷ (a + b), com 4 casas decimais. Pule as linhas em branco.
      </p>
      ${exemplo(lotes)}
      <p>
        O a e o b da priori podem ter casas decimais. Para que 4.0 apareça como 4, use o formato <code>:g</code>.
      </p>
    `,
    setup: '',
    casos: [
      lotes,
      { stdin: '1 1\n13 100\n' },
      { stdin: '2 48\n3 40\n6 160\n0 50\n' },
      { stdin: '0.5 0.5\n7 30\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      a, b = map(float, input().split())
      for linha in sys.stdin:
          if not linha.strip():
              continue
          k, n = map(int, linha.split())
          # Atualize a e b, e imprima
    `,
    dica: 'Some k ao a e n - k ao b. Repare no exemplo: 3 em 20 e depois 10 em 80 dão o mesmo que 13 em 100 de uma vez.',
    solucao: py`
      import sys

      a, b = map(float, input().split())
      for linha in sys.stdin:
          if not linha.strip():
              continue
          k, n = map(int, linha.split())
          a += k
          b += n - k
          print(f'Beta({a:g}, {b:g}) media {a / (a + b):.4f}')
    `,
  },
  {
    id: 'bp-02',
    titulo: 'A posteriori numa grade',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com três inteiros: as conversões k, as visitas n e o número de pontos da grade. Calcule a
        posteriori da taxa sem usar a fórmula da Beta, com uma priori uniforme:
      </p>
      <ol>
        <li>os pontos da grade são θ = (i + 0,5) ÷ pontos, com i de 0 a pontos − 1;</li>
        <li>o logaritmo da verossimilhança de cada um é k × log(θ) + (n − k) × log(1 − θ);</li>
        <li>subtraia o maior logaritmo de todos, aplique a exponencial e divida pela soma.</li>
      </ol>
      <p>
        Imprima, com 4 casas decimais, a média da posteriori, a moda (o ponto mais provável; no empate, o primeiro) e a média
        exata, (k + 1) ÷ (n + 2).
      </p>
      ${exemplo(grade)}
    `,
    setup: '',
    casos: [grade, { stdin: '2 10 3000\n' }, { stdin: '200 4000 5000\n' }],
    tolerancia: null,
    template: py`
      import math

      k, n, pontos = map(int, input().split())
      # Monte a grade e calcule os logaritmos
    `,
    dica: 'Sem subtrair o maior logaritmo, math.exp devolveria 0 em todos os pontos quando há muitas visitas. Depois da exponencial, a soma normaliza.',
    solucao: py`
      import math

      k, n, pontos = map(int, input().split())
      grade = [(i + 0.5) / pontos for i in range(pontos)]
      logs = [k * math.log(t) + (n - k) * math.log(1 - t) for t in grade]
      maior = max(logs)
      pesos = [math.exp(v - maior) for v in logs]

      media = sum(t * p for t, p in zip(grade, pesos)) / sum(pesos)
      moda = grade[logs.index(maior)]
      print(f'media {media:.4f} moda {moda:.4f} exata {(k + 1) / (n + 2):.4f}')
    `,
  },
  {
    id: 'bp-03',
    titulo: 'P(B > A) sem sorteio',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é um teste A/B, com quatro inteiros: conversões e visitas de A, conversões e visitas de B. Com a
        priori Beta(1, 1), a posteriori de cada versão é Beta(a, b), com a = 1 + conversões e b = 1 + visitas − conversões. Com
        muitas visitas ela é quase uma normal, e P(B &gt; A) sai de uma fórmula:
      </p>
      <div class="formula">
        m = a ÷ (a + b)<br />v = ab<br />÷ ((a + b)² (a + b + 1))<br />z = (m_B − m_A) ÷ √(v_A + v_B)<br />P(B &gt; A) ≈ Φ(z)<br />Φ(z) = 0,5 ×
        (1 + erf(z ÷ √2))
      </div>
      <p>Imprima uma linha por teste, com 4 casas decimais. Pule as linhas em branco.</p>
      <p>
        Se usar arrays do numpy, crie-os com <code>dtype=float</code>: no navegador, os inteiros deles têm 32 bits, e o
        denominador de v estoura.
      </p>
      ${exemplo(checkout)}
      <p>São os dados do artigo. Os 40.000 sorteios do projeto deram 0,961.</p>
    `,
    setup: '',
    casos: [checkout, { stdin: '10 200 16 200\n50 1000 50 1000\n300 2000 270 2000\n' }],
    tolerancia: null,
    template: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          conv_a, n_a, conv_b, n_b = map(int, linha.split())
          # Calcule a média e a variância de cada posteriori
    `,
    dica: 'Escreva uma função que devolve m e v e use-a nas duas versões. Φ(z) é 0.5 * (1 + math.erf(z / math.sqrt(2))).',
    solucao: py`
      import math
      import sys

      def media_e_variancia(conversoes, visitas):
          a = 1 + conversoes
          b = 1 + visitas - conversoes
          return a / (a + b), a * b / ((a + b) ** 2 * (a + b + 1))

      for linha in sys.stdin:
          if not linha.strip():
              continue
          conv_a, n_a, conv_b, n_b = map(int, linha.split())
          m_a, v_a = media_e_variancia(conv_a, n_a)
          m_b, v_b = media_e_variancia(conv_b, n_b)
          z = (m_b - m_a) / math.sqrt(v_a + v_b)
          print(f'P(B>A) = {0.5 * (1 + math.erf(z / math.sqrt(2))):.4f}')
    `,
  },
  {
    id: 'bp-04',
    titulo: 'Qual segmento ganha mais?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um teste A/B foi dividido em 10 segmentos de clientes, de tamanhos muito diferentes. O negócio
        quer lançar a novidade primeiro onde o ganho é maior. <code>df</code> traz, de cada <code>segmento</code>, o número de
        <code>clientes</code>, o ganho estimado em pontos (<code>lift</code>) e o erro padrão dele (<code>ep</code>).
      </p>
      <ol>
        <li>
          Calcule a média m dos ganhos e τ² = max(v − q, 0). Aqui v é a variância amostral dos ganhos, que divide por n − 1, e q
          é a média dos quadrados dos <code>ep</code>. Imprima os dois, com 3 e 4 casas decimais.
        </li>
        <li>
          Para cada segmento, na ordem das linhas, calcule o peso w = τ² ÷ (τ² + ep²) e o ganho encolhido m + w × (lift − m).
          Imprima o ganho estimado com 3 casas, o peso com 2 e o ganho encolhido com 3.
        </li>
        <li>
          Imprima o segmento de maior ganho estimado e o de maior ganho encolhido. No empate, o primeiro da tabela.
        </li>
      </ol>
      ${codigo('media = x.xxx, tau2 = x.xxxx\nNOME: lift x.xxx peso x.xx encolhido x.xxx\n…\nmelhor bruto: NOME; melhor encolhido: NOME')}
      <p>Para pensar: por que o maior ganho estimado costuma ser de um segmento pequeno?</p>
    `,
    setup: SEGMENTOS,
    casos: [
      { setup: 'df = _segmentos(8)' },
      { setup: 'df = _segmentos(11)' },
      {
        setup: py`
          df = pd.DataFrame({'segmento': ['norte', 'sul', 'leste'], 'clientes': [400, 900, 2500],
                             'lift': [0.31, 0.52, 0.44], 'ep': [1.25, 0.833, 0.5]})
        `,
      },
    ],
    tolerancia: null,
    template: py`
      import numpy as np

      print(df)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'O peso muda de segmento para segmento, porque cada um tem o seu erro padrão. No pandas, as contas com as colunas inteiras já fazem isso.',
    solucao: py`
      import numpy as np

      m = df['lift'].mean()
      tau2 = max(df['lift'].var() - np.mean(df['ep'] ** 2), 0)
      print(f'media = {m:.3f}, tau2 = {tau2:.4f}')

      df['peso'] = tau2 / (tau2 + df['ep'] ** 2)
      df['encolhido'] = m + df['peso'] * (df['lift'] - m)
      for s in df.itertuples():
          print(f'{s.segmento}: lift {s.lift:.3f} peso {s.peso:.2f} encolhido {s.encolhido:.3f}')

      bruto = df.loc[df['lift'].idxmax(), 'segmento']
      encolhido = df.loc[df['encolhido'].idxmax(), 'segmento']
      print(f'melhor bruto: {bruto}; melhor encolhido: {encolhido}')
    `,
  },
  {
    id: 'bp-05',
    titulo: 'Decidir com a ROPE',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A posteriori da diferença B − A é uma normal de média m e desvio padrão dp. A ROPE vai de −h a +h. Cada linha da entrada
        traz m, dp e h, em pontos percentuais. Calcule três probabilidades:
      </p>
      <div class="formula">
        P(pior) = Φ((−h − m) ÷ dp)<br />P(vale) = 1 − Φ((h − m) ÷ dp)<br />P(equivalente) =<br />1 − P(pior) − P(vale)
      </div>
      <p>E decida, testando nesta ordem:</p>
      <ul>
        <li><code>adotar</code>, se P(vale) &gt; 0,95;</li>
        <li><code>equivalente</code>, se P(equivalente) &gt; 0,95;</li>
        <li><code>descartar</code>, se P(pior) &gt; 0,95;</li>
        <li><code>inconclusivo</code>, se nenhuma passou.</li>
      </ul>
      <p>Imprima uma linha por entrada, com 3 casas decimais. Pule as linhas em branco.</p>
      ${exemplo(quaseAdotar)}
    `,
    setup: '',
    casos: [quaseAdotar, { stdin: '0.05 0.05 0.2\n1.2 0.3 0.2\n-0.8 0.2 0.2\n0.1 0.5 0.2\n' }],
    tolerancia: null,
    template: py`
      import math
      import sys

      def Phi(z):
          return 0.5 * (1 + math.erf(z / math.sqrt(2)))

      for linha in sys.stdin:
          if not linha.strip():
              continue
          m, dp, h = map(float, linha.split())
          # Calcule as três probabilidades e decida
    `,
    dica: 'Calcule primeiro as duas caudas, pior = Phi((-h - m) / dp) e vale = 1 - Phi((h - m) / dp). O que sobra é equivalente.',
    solucao: py`
      import math
      import sys

      def Phi(z):
          return 0.5 * (1 + math.erf(z / math.sqrt(2)))

      for linha in sys.stdin:
          if not linha.strip():
              continue
          m, dp, h = map(float, linha.split())
          pior = Phi((-h - m) / dp)
          vale = 1 - Phi((h - m) / dp)
          equivalente = 1 - pior - vale
          if vale > 0.95:
              decisao = 'adotar'
          elif equivalente > 0.95:
              decisao = 'equivalente'
          elif pior > 0.95:
              decisao = 'descartar'
          else:
              decisao = 'inconclusivo'
          print(f'pior {pior:.3f} equivalente {equivalente:.3f} vale {vale:.3f} -> {decisao}')
    `,
  },
];
