/*
 * Defines five exercises that go from a plain confidence interval to sample size, proportions,
 * stratified surveys and cluster samples. Four of them read text from standard input; the
 * stratified one works on variables that Python code prepares. The constants with stdin and
 * esperado serve twice, as the example shown in the statement and as the first test case, so the
 * two cannot drift apart. The other input cases give stdin alone. For the survey, the exercise
 * setup defines _pesquisa and each case then calls it, so the setup has to run first.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/** Uma pesquisa que entrevistou gente demais no norte, a região que menos gasta. */
const PESQUISA = py`
  import numpy as np
  import pandas as pd

  def _pesquisa(seed):
      r = np.random.default_rng(seed)
      populacao = {'norte': 20000, 'sudeste': 50000, 'sul': 30000}
      nivel = {'norte': 3.4, 'sudeste': 4.4, 'sul': 3.9}
      entrevistas = {'norte': 150, 'sudeste': 100, 'sul': 100}
      blocos = [pd.DataFrame({'regiao': regiao,
                              'gasto': np.exp(nivel[regiao] + r.normal(0, 0.6, entrevistas[regiao])).round(2)})
                for regiao in populacao]
      df = pd.concat(blocos, ignore_index=True)
      return df.sample(frac=1, random_state=seed).reset_index(drop=True), populacao
`;

/**
 * The mean is 12 and the standard error is √(6.5 ÷ 5) = 1.140. The margin is 2.776 × 1.140, about
 * 3.17, which gives 8.83 and 15.17. The expected text must follow the print formats of the
 * solution: 2, 3 and 2 decimals, with a semicolon between the limits. The next case repeats the
 * same values with 1.96, so an answer that ignores the second line of input gives a wrong
 * interval.
 */
const ligacoes = {
  stdin: '12 15 9 14 10\n2.776\n',
  esperado: 'media = 12.00\nep = 1.140\nic = [8.83; 15.17]\n',
};
/**
 * n₀ is 0.9604 ÷ 0.0009 = 1067.1, rounded up to 1068. Then 1068 ÷ (1 + 1067 ÷ 5000) = 880.2,
 * rounded up to 881. The second formula takes the rounded n₀, as the statement asks.
 */
const cincoMil = { stdin: '0.03 5000\n', esperado: '1068 881\n' };
/**
 * Here p̂ is 0.1. Wald takes 0.1 ± 0.0832, while Wilson shifts the centre to 0.1285 with a
 * half-width of 0.0851, so its interval is not symmetric around p̂. The other cases reach the
 * extremes. With k = 0 and n = 100, Wald shrinks to a single point at 0, while Wilson goes from 0
 * to 0.0370.
 */
const cincoEmCinquenta = {
  stdin: '5 50\n',
  esperado: 'wald [0.0168; 0.1832] wilson [0.0435; 0.2136]\n',
};
/**
 * With 25 people per store and an ICC of 0.12, deff is 1 + 24 × 0.12 = 3.88. The 1000 interviews
 * are then worth 1000 ÷ 3.88 = 257.7, printed as 258, and the standard error grows by √3.88 =
 * 1.97. The multiplier is m − 1, not m, so groups of one person lose nothing: the later case with
 * m = 1 gives deff 1 even with an ICC of 0.9.
 */
const quarentaLojas = {
  stdin: '40 25 0.12\n',
  esperado: 'n = 1000 deff = 3.88 n_efetivo = 258 ep_fator = 1.97\n',
};

/**
 * In am-01 the solution divides by n − 1, so an input line needs at least two values. In am-02,
 * teto rounds to 9 decimals before taking the ceiling, and the case 0.02 1800 depends on it: n₀ is
 * 2401, and 2401 ÷ (1 + 2400 ÷ 1800) is exactly 1029, but a tiny floating-point excess would turn
 * it into 1030. N = 0 needs its own branch, because the formula would divide by zero.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'am-01',
    titulo: 'Média, erro padrão e intervalo',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz os valores de uma amostra, separados por espaços. A segunda traz o quantil a
        usar: 1.96, o da normal, ou um quantil da t de Student. Imprima três linhas:
      </p>
      <ol>
        <li>a média, com 2 casas decimais;</li>
        <li>o erro padrão, com 3 casas: o desvio amostral, que divide por n − 1, dividido por √n;</li>
        <li>o intervalo média ± quantil × erro padrão, com 2 casas.</li>
      </ol>
      ${exemplo(ligacoes)}
    `,
    setup: '',
    casos: [
      ligacoes,
      { stdin: '12 15 9 14 10\n1.96\n' },
      { stdin: '102.5 98.1 110.3 95.0 101.7 99.9 104.2 97.6 100.4 103.8\n2.262\n' },
    ],
    tolerancia: null,
    template: py`
      xs = [float(x) for x in input().split()]
      quantil = float(input())
      # Calcule a média, o erro padrão e os dois limites
    `,
    dica: 's = √(Σ(x − média)² ÷ (n − 1)); erro padrão = s ÷ √n; limites = média ± quantil × erro padrão.',
    solucao: py`
      xs = [float(x) for x in input().split()]
      quantil = float(input())

      n = len(xs)
      media = sum(xs) / n
      s = (sum((x - media) ** 2 for x in xs) / (n - 1)) ** 0.5
      ep = s / n ** 0.5
      print(f'media = {media:.2f}')
      print(f'ep = {ep:.3f}')
      print(f'ic = [{media - quantil * ep:.2f}; {media + quantil * ep:.2f}]')
    `,
  },
  {
    id: 'am-02',
    titulo: 'Quantas entrevistas?',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Quantas pessoas entrevistar para estimar uma proporção com 95% de confiança? Cada linha da entrada traz a margem
        de erro E, como fração, e o tamanho N da população. Um N igual a 0 quer dizer que ela é muito grande. No pior
        caso, p = 0,5:
      </p>
      <div class="formula">
        n₀ = 1,96² × 0,25 ÷ E²<br />
        n = n₀ ÷ (1 + (n₀ − 1) ÷ N)
      </div>
      <p>
        Arredonde n₀ para cima e use o valor já arredondado na conta de n, que também é arredondado para cima. Com N = 0,
        n é igual a n₀. Para cada linha, imprima n₀ e n, separados por um espaço. Pule as linhas em branco.
      </p>
      ${exemplo(cincoMil)}
      <p>
        Antes de arredondar para cima, arredonde o resultado da divisão para 9 casas. O computador pode chegar a
        1029,0000000000002 onde a conta exata dá 1029, e o teto disso seria 1030.
      </p>
    `,
    setup: '',
    casos: [
      cincoMil,
      { stdin: '0.03 0\n0.05 400\n0.01 1000000\n0.02 2000\n' },
      { stdin: '0.02 1800\n0.05 1000\n' },
    ],
    tolerancia: null,
    template: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          margem, N = linha.split()
          margem, N = float(margem), int(N)
          # Calcule n0 e n
    `,
    dica: 'math.ceil arredonda para cima. Com o arredondamento de antes, fica math.ceil(round(conta, 9)).',
    solucao: py`
      import math
      import sys

      def teto(x):
          return math.ceil(round(x, 9))

      for linha in sys.stdin:
          if not linha.strip():
              continue
          margem, N = linha.split()
          margem, N = float(margem), int(N)
          n0 = teto(1.96 ** 2 * 0.25 / margem ** 2)
          n = n0 if N == 0 else teto(n0 / (1 + (n0 - 1) / N))
          print(n0, n)
    `,
  },
  {
    id: 'am-03',
    titulo: 'Wald contra Wilson',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada traz k e n: k casos numa amostra de n. Com p̂ = k ÷ n e z = 1,96, calcule os dois
        intervalos de 95% da proporção:
      </p>
      <div class="formula">
        Wald: <var>p̂</var> ± z × √(<var>p̂</var>(1 − <var>p̂</var>) ÷ n)<br /><br />
        Wilson: centro ± metade<br />
        centro = (<var>p̂</var> + z²/2n) ÷ (1 + z²/n)<br />
        raiz = √(<var>p̂</var>(1 − <var>p̂</var>)/n + z²/4n²)<br />
        metade = z × raiz ÷ (1 + z²/n)
      </div>
      <p>
        Imprima os dois numa linha, com 4 casas decimais. Um limite abaixo de 0 vira 0, e um acima de 1 vira 1. O de Wald
        passa mesmo desses valores. O de Wilson só passa por um erro de arredondamento, que apareceria como
        <code>-0.0000</code>. Pule as linhas em branco.
      </p>
      ${exemplo(cincoEmCinquenta)}
    `,
    setup: '',
    casos: [cincoEmCinquenta, { stdin: '0 100\n1 20\n50 100\n380 500\n' }, { stdin: '19 20\n100 100\n' }],
    tolerancia: null,
    template: py`
      import math
      import sys

      z = 1.96
      for linha in sys.stdin:
          if not linha.strip():
              continue
          k, n = map(int, linha.split())
          # Calcule os dois intervalos
    `,
    dica: 'Em Python, a metade do intervalo de Wilson é z * math.sqrt(p * (1 - p) / n + z**2 / (4 * n**2)) / (1 + z**2 / n). Para cortar, max(0, …) e min(1, …).',
    solucao: py`
      import math
      import sys

      z = 1.96

      def intervalo(centro, metade):
          return f'[{max(0, centro - metade):.4f}; {min(1, centro + metade):.4f}]'

      for linha in sys.stdin:
          if not linha.strip():
              continue
          k, n = map(int, linha.split())
          p = k / n
          wald = intervalo(p, z * math.sqrt(p * (1 - p) / n))
          divisor = 1 + z ** 2 / n
          centro = (p + z ** 2 / (2 * n)) / divisor
          metade = z * math.sqrt(p * (1 - p) / n + z ** 2 / (4 * n ** 2)) / divisor
          print('wald', wald, 'wilson', intervalo(centro, metade))
    `,
  },
  {
    id: 'am-04',
    titulo: 'A pesquisa que sobreamostrou o norte',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma rede de lojas entrevistou clientes de três regiões. Ela vai abrir lojas no norte e
        queria precisão ali. Por isso sorteou 150 clientes no norte e 100 em cada uma das outras regiões, embora só 20%
        dos clientes sejam do norte. A tabela <code>df</code> traz a <code>regiao</code> e o <code>gasto</code> de cada
        entrevistado. O dicionário <code>populacao</code> diz quantos clientes cada região tem.
      </p>
      <p>Quanto gasta, em média, um cliente da rede? Imprima, com 2 casas decimais:</p>
      <ol>
        <li>
          uma linha por região, em ordem alfabética, com o número de entrevistas, o gasto médio e o peso W, que é a parte
          da região no total de clientes;
        </li>
        <li>a média simples de todas as entrevistas, em que o norte pesa demais;</li>
        <li>a estimativa estratificada, Σ W × média da região;</li>
        <li>
          o intervalo de 95% dela, estimativa ± 1,96 × EP, com EP = √(Σ W² × s² ÷ n). O s é o desvio amostral da região
          (com n − 1), e o n, o número de entrevistas nela.
        </li>
      </ol>
      ${codigo('REGIAO: n = N, media = x.xx, peso = x.xx\nmedia simples = x.xx\nestratificada = x.xx\nic = [x.xx; x.xx]')}
    `,
    setup: PESQUISA,
    casos: [
      { setup: 'df, populacao = _pesquisa(1)' },
      { setup: 'df, populacao = _pesquisa(7)' },
      {
        setup: py`
          df, populacao = _pesquisa(3)
          populacao = {regiao: populacao[regiao] for regiao in ['sul', 'norte', 'sudeste']}
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(df.groupby('regiao')['gasto'].describe())
      print(populacao)
    `,
    dica: 'Percorra sorted(populacao). Em cada região, some W × média a um total e W² × variância ÷ n a outro. O .var() do pandas já divide por n − 1.',
    solucao: py`
      total = sum(populacao.values())
      estimativa = 0
      variancia = 0
      for regiao in sorted(populacao):
          gastos = df.loc[df['regiao'] == regiao, 'gasto']
          W = populacao[regiao] / total
          estimativa += W * gastos.mean()
          variancia += W ** 2 * gastos.var() / len(gastos)
          print(f'{regiao}: n = {len(gastos)}, media = {gastos.mean():.2f}, peso = {W:.2f}')

      margem = 1.96 * variancia ** 0.5
      print(f"media simples = {df['gasto'].mean():.2f}")
      print(f'estratificada = {estimativa:.2f}')
      print(f'ic = [{estimativa - margem:.2f}; {estimativa + margem:.2f}]')
    `,
  },
  {
    id: 'am-05',
    titulo: 'Quanto vale uma amostra por grupos',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Sortear grupos inteiros (lojas, escolas, turmas) sai mais barato que sortear pessoas, mas cada entrevista informa
        menos: as pessoas de um grupo se parecem. A correlação intraclasse, ICC, mede quanto. Cada linha da entrada traz o
        número de grupos sorteados, o número m de pessoas entrevistadas em cada um e a ICC.
      </p>
      <div class="formula">
        deff = 1 + (m − 1) × ICC<br />
        n efetivo = n ÷ deff
      </div>
      <p>Para cada linha, imprima numa linha só:</p>
      <ul>
        <li>o total n de entrevistas;</li>
        <li>o efeito do desenho, deff, com 2 casas decimais;</li>
        <li>o n efetivo, arredondado para inteiro: quantas pessoas sorteadas uma a uma dariam a mesma precisão;</li>
        <li>por quanto o erro padrão se multiplica, √deff, com 2 casas.</li>
      </ul>
      <p>Pule as linhas em branco.</p>
      ${exemplo(quarentaLojas)}
    `,
    setup: '',
    casos: [
      quarentaLojas,
      { stdin: '100 10 0.05\n20 50 0.3\n500 2 0.5\n1000 1 0.9\n' },
      { stdin: '30 8 0.1\n\n12 6 0.2\n' },
    ],
    tolerancia: null,
    template: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          grupos, m, icc = linha.split()
          grupos, m, icc = int(grupos), int(m), float(icc)
          # Calcule n, deff, o n efetivo e o fator do erro padrão
    `,
    dica: 'n é grupos × m. Para conferir: com m = 1, deff é 1, e a amostra vale tanto quanto uma aleatória simples.',
    solucao: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          grupos, m, icc = linha.split()
          grupos, m, icc = int(grupos), int(m), float(icc)
          n = grupos * m
          deff = 1 + (m - 1) * icc
          print(f'n = {n} deff = {deff:.2f} n_efetivo = {n / deff:.0f} ep_fator = {math.sqrt(deff):.2f}')
    `,
  },
];
