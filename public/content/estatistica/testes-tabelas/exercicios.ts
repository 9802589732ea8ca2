/*
 * Defines five graded exercises on contingency tables, from expected counts to McNemar's test.
 * Four read counts from standard input and print a fixed text format; the fourth in the list works
 * on a DataFrame that its setup code creates. For the input-driven ones, a single sample object
 * serves both as the example in the statement and as the first case, so what the learner reads and
 * what is tested cannot drift apart. The DataFrame generator is seeded and draws the channels
 * before the results, so changing the seed, the size or the order of the draws changes the tables
 * behind the cases.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/** Os contatos de uma central: em cada canal, outra chance de resolver, não resolver ou escalar. */
const ATENDIMENTOS = py`
  import numpy as np
  import pandas as pd

  def _atendimentos(seed, n=1500):
      r = np.random.default_rng(seed)
      canal = r.choice(['chat', 'email', 'telefone'], n, p=[0.5, 0.2, 0.3])
      chances = {'chat': [0.70, 0.20, 0.10], 'email': [0.55, 0.35, 0.10], 'telefone': [0.72, 0.13, 0.15]}
      resultado = [r.choice(['resolvido', 'nao_resolvido', 'escalado'], p=chances[c]) for c in canal]
      return pd.DataFrame({'canal': canal, 'resultado': resultado})
`;

/**
 * Sample for tt-01. The rows total 40 and 40, the columns 45 and 35, and n is 80, so the expected
 * counts are 40 × 45 ÷ 80 = 22.50 and 40 × 35 ÷ 80 = 17.50. Equal row totals are why the two
 * expected lines match. Each cell is 7.5 away from its expected count, so χ² = 2 × 56.25 ÷ 22.5 +
 * 2 × 56.25 ÷ 17.5 = 11.429. The text must follow the solution's print calls, including decimals
 * and the final line break.
 */
const cupom = {
  stdin: '30 10 15 25\n',
  esperado: 'esperados linha 1: 22.50 17.50\nesperados linha 2: 22.50 17.50\nqui2 = 11.429\n',
};
/**
 * Sample for tt-02: three plans as rows, with those who stayed and those who cancelled as columns.
 * The degrees of freedom are (3 − 1) × (2 − 1) = 2. The smaller dimension is 2, so k − 1 is 1 and
 * V = √(91.63 ÷ 6000) = 0.124. A large χ² beside a small V shows that sample size drives the first
 * and not the second.
 */
const planos = { stdin: '2529 519\n1575 190\n1107 80\n', esperado: 'qui2 = 91.63\ngl = 2\nV = 0.124\n' };
/**
 * Sample for tt-03. Here l1 = 60, c1 = 5 and n = 66, so x runs from max(0, −1) = 0 to 5. P(2) = 10
 * × 35990 ÷ 90858768 = 0.00396. Only x = 0 and x = 1 are less likely, adding about 0.0001, while
 * P(3) is already about 0.057 and stays out. The sum is 0.00406, printed as 0.0041. The two lines
 * use different precision, five decimals and then four, as the statement asks.
 */
const fornecedores = { stdin: '2 58 3 3\n', esperado: 'P(tabela) = 0.00396\np = 0.0041\n' };
/**
 * Sample for tt-05: 11 people changed one way and 36 the other, so n = 47. The corrected statistic
 * is (25 − 1)² ÷ 47 = 576 ÷ 47 = 12.26. The exact p adds the binomial chances for k from 0 to 11
 * and doubles them, giving about 0.00035, which prints as 0.0003.
 */
const redesenho = { stdin: '11 36\n', esperado: 'exato 0.0003 qui2 12.26\n' };

/**
 * The extra cases cover edges the samples miss. In tt-02, a 2 × 4 table makes k equal 2, not 4,
 * and a blank line must be skipped. In tt-03, 3 1 1 3 has P(1) = P(3), so both tails count: (1 +
 * 16 + 16 + 1) ÷ 70 = 0.4857. In tt-04, keepdims lets the row and column shares broadcast over the
 * table, and argmax returns the first tie in row order. In tt-05, 5 5 pushes the doubled sum past
 * 1 and needs max(0, −1) to give zero, while 0 0 would divide by zero without the check on n.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'tt-01',
    titulo: 'Esperados e qui-quadrado de uma 2 × 2',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com quatro contagens, <code>a b c d</code>. Elas formam uma tabela: a primeira linha é a e b, a
        segunda, c e d. Calcule o que se esperaria em cada casa se linhas e colunas não tivessem relação, e o qui-quadrado sem
        correção:
      </p>
      <div class="formula">E = linha × coluna ÷ n<br />χ² = Σ (O − E)² ÷ E</div>
      <p>
        Linha e coluna são os totais. Imprima os esperados de cada linha com 2 casas decimais e o qui-quadrado com 3, neste formato:
      </p>
      ${exemplo(cupom)}
    `,
    setup: '',
    casos: [cupom, { stdin: '519 2529 80 1107\n' }, { stdin: '2 58 3 3\n' }],
    tolerancia: null,
    template: py`
      a, b, c, d = map(float, input().split())
      # Calcule os esperados e o qui-quadrado
    `,
    dica: 'O esperado de a é (a + b) * (a + c) / n. Os outros três seguem a mesma regra, e o qui-quadrado soma (O − E)² ÷ E nas quatro casas.',
    solucao: py`
      a, b, c, d = map(float, input().split())
      tabela = [[a, b], [c, d]]
      colunas = [a + c, b + d]
      n = sum(colunas)

      qui2 = 0
      for i, linha in enumerate(tabela, start=1):
          esperados = [sum(linha) * coluna / n for coluna in colunas]
          qui2 += sum((o - e) ** 2 / e for o, e in zip(linha, esperados))
          print(f'esperados linha {i}: {esperados[0]:.2f} {esperados[1]:.2f}')
      print(f'qui2 = {qui2:.3f}')
    `,
  },
  {
    id: 'tt-02',
    titulo: 'Qui-quadrado e V de uma tabela qualquer',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é uma linha de uma tabela de contagens, de qualquer tamanho. Pule as linhas em branco. Imprima três
        linhas:
      </p>
      <ol>
        <li>o qui-quadrado, sem correção, com 2 casas decimais;</li>
        <li>os graus de liberdade;</li>
        <li>o V de Cramér, com 3 casas.</li>
      </ol>
      <div class="formula">V = √(χ² ÷ (n × (k − 1)))</div>
      <p>Aqui k é o menor entre o número de linhas e o de colunas.</p>
      ${exemplo(planos)}
      <p>São os planos do artigo. Em cada linha, quem ficou e quem cancelou.</p>
    `,
    setup: '',
    casos: [
      planos,
      { stdin: '552 140 60\n151 100 34\n342 59 62\n' },
      { stdin: '10 10 10 10\n12 8 11 9\n' },
      { stdin: '20 30\n\n35 15\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      tabela = [[float(x) for x in linha.split()] for linha in sys.stdin if linha.strip()]
      # Calcule o qui-quadrado, os graus de liberdade e o V
    `,
    dica: 'zip(*tabela) percorre as colunas. k = min(len(tabela), len(tabela[0])): numa tabela 2 × 4, k é 2.',
    solucao: py`
      import sys

      tabela = [[float(x) for x in linha.split()] for linha in sys.stdin if linha.strip()]
      linhas = [sum(linha) for linha in tabela]
      colunas = [sum(coluna) for coluna in zip(*tabela)]
      n = sum(linhas)

      qui2 = 0
      for i, total_linha in enumerate(linhas):
          for j, total_coluna in enumerate(colunas):
              esperado = total_linha * total_coluna / n
              qui2 += (tabela[i][j] - esperado) ** 2 / esperado

      k = min(len(linhas), len(colunas))
      print(f'qui2 = {qui2:.2f}')
      print(f'gl = {(len(linhas) - 1) * (len(colunas) - 1)}')
      print(f'V = {(qui2 / (n * (k - 1))) ** 0.5:.3f}')
    `,
  },
  {
    id: 'tt-03',
    titulo: 'O exato de Fisher com math.comb',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com <code>a b c d</code>, as contagens de uma tabela 2 × 2. Mantenha os totais: a primeira linha soma
        l1 = a + b, a primeira coluna, c1 = a + c, e tudo, n. Então só a casa de cima à esquerda pode variar. A chance de ela valer
        x é:
      </p>
      <div class="formula">P(x) = C(c1, x)<br />× C(n − c1, l1 − x)<br />÷ C(n, l1)</div>
      <p>
        O p-valor soma P(x) de todas as tabelas possíveis que são tão prováveis quanto a observada, ou menos. O x possível vai de
        max(0, l1 + c1 − n) até min(l1, c1).
      </p>
      <p>
        O computador arredonda, e duas chances iguais podem sair diferentes na última casa. Por isso, conte as tabelas com P(x) ≤
        P(observada) × (1 + 1e-9). Se a soma passar de 1, o p é 1.
      </p>
      <p>Imprima a chance da tabela observada, com 5 casas decimais, e o p, com 4.</p>
      ${exemplo(fornecedores)}
    `,
    setup: '',
    casos: [fornecedores, { stdin: '9 11 4 16\n' }, { stdin: '3 1 1 3\n' }, { stdin: '2 3 15 4\n' }],
    tolerancia: null,
    template: py`
      from math import comb

      a, b, c, d = map(int, input().split())
      # Calcule P(x) para cada x possível
    `,
    dica: 'Escreva uma função P(x). range(max(0, l1 + c1 - n), min(l1, c1) + 1) passa por todos os x, inclusive o último.',
    solucao: py`
      from math import comb

      a, b, c, d = map(int, input().split())
      l1, c1, n = a + b, a + c, a + b + c + d

      def P(x):
          return comb(c1, x) * comb(n - c1, l1 - x) / comb(n, l1)

      possiveis = range(max(0, l1 + c1 - n), min(l1, c1) + 1)
      limite = P(a) * (1 + 1e-9)
      p = min(1, sum(P(x) for x in possiveis if P(x) <= limite))
      print(f'P(tabela) = {P(a):.5f}')
      print(f'p = {p:.4f}')
    `,
  },
  {
    id: 'tt-04',
    titulo: 'Canal de atendimento e resultado',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma central atende por chat, e-mail e telefone. O gerente quer saber se o canal muda o resultado
        do contato e, se muda, onde está a diferença. <code>df</code> tem um contato por linha, com as colunas <code>canal</code> e
        <code>resultado</code>. Imprima, nesta ordem:
      </p>
      <ol>
        <li>a tabela de <code>canal</code> por <code>resultado</code>, como <code>pd.crosstab</code> a mostra;</li>
        <li>
          o qui-quadrado com 2 casas decimais, os graus de liberdade e o p com <code>:.2e</code>, todos de
          <code>stats.chi2_contingency</code>;
        </li>
        <li>o V de Cramér, com 3 casas;</li>
        <li>
          a casa com o maior resíduo ajustado em valor absoluto, e esse resíduo, com 2 casas; só o negativo leva sinal. Se houver
          empate, a primeira, linha por linha.
        </li>
      </ol>
      <div class="formula">r = (O − E) ÷ EP<br />EP = √[E × (1 − linha ÷ n)<br />× (1 − coluna ÷ n)]</div>
      <p>As três últimas linhas têm esta forma:</p>
      ${codigo('qui2 = 12.34, gl = 4, p = 1.50e-02\nV = 0.064\nmaior residuo: chat x escalado = 2.87')}
    `,
    setup: ATENDIMENTOS,
    casos: [
      { setup: 'df = _atendimentos(1)' },
      { setup: 'df = _atendimentos(5)' },
      // O maior resíduo é negativo.
      { setup: 'df = _atendimentos(6)' },
    ],
    tolerancia: null,
    template: py`
      import numpy as np
      import pandas as pd
      from scipy import stats

      print(df.head())  # só para ver os dados: apague antes de enviar
    `,
    dica: 'chi2_contingency devolve, nesta ordem, χ², p, graus de liberdade e esperados. Com os resíduos num array r, np.unravel_index(np.abs(r).argmax(), r.shape) dá a linha e a coluna do maior.',
    solucao: py`
      import numpy as np
      import pandas as pd
      from scipy import stats

      tab = pd.crosstab(df['canal'], df['resultado'])
      print(tab)

      O = tab.to_numpy(dtype=float)
      n = O.sum()
      qui2, p, gl, E = stats.chi2_contingency(O)
      print(f'qui2 = {qui2:.2f}, gl = {gl}, p = {p:.2e}')
      print(f'V = {np.sqrt(qui2 / (n * (min(O.shape) - 1))):.3f}')

      linhas = O.sum(axis=1, keepdims=True) / n
      colunas = O.sum(axis=0, keepdims=True) / n
      r = (O - E) / np.sqrt(E * (1 - linhas) * (1 - colunas))
      i, j = np.unravel_index(np.abs(r).argmax(), r.shape)
      print(f'maior residuo: {tab.index[i]} x {tab.columns[j]} = {r[i, j]:.2f}')
    `,
  },
  {
    id: 'tt-05',
    titulo: 'McNemar exato e aproximado',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada traz <code>b c</code>: quantas pessoas mudaram de resposta num sentido e no outro. Pule as linhas em
        branco. Com n = b + c, faça o teste de McNemar de duas formas:
      </p>
      <ul>
        <li>
          <strong>exata:</strong> se nada mudou, cada pessoa é uma moeda honesta. Some as chances do menor dos dois para baixo e
          dobre, porque a mudança podia ser para qualquer lado. O p nunca passa de 1;
        </li>
        <li><strong>aproximada:</strong> o qui-quadrado com correção. Se n é 0, ele também é 0.</li>
      </ul>
      <div class="formula">
        p = 2 × Σ C(n, k) ÷ 2ⁿ<br />com k de 0 a min(b, c)<br /><br />χ² = max(0, |b − c| − 1)² ÷ n
      </div>
      <p>Para cada linha, imprima o p exato, com 4 casas decimais, e o qui-quadrado, com 2.</p>
      ${exemplo(redesenho)}
    `,
    setup: '',
    casos: [redesenho, { stdin: '5 5\n40 70\n2 9\n0 6\n' }, { stdin: '9 2\n\n0 0\n' }],
    tolerancia: null,
    template: py`
      import sys
      from math import comb

      for linha in sys.stdin:
          if not linha.strip():
              continue
          b, c = map(int, linha.split())
          # Calcule o p exato e o qui-quadrado
    `,
    dica: 'Quem respondeu igual nas duas vezes não entra na conta: n é só b + c. Com b = c, a soma dobrada passa de 1, e o p exato é 1.',
    solucao: py`
      import sys
      from math import comb

      for linha in sys.stdin:
          if not linha.strip():
              continue
          b, c = map(int, linha.split())
          n = b + c
          p = min(1, 2 * sum(comb(n, k) for k in range(min(b, c) + 1)) / 2 ** n)
          qui2 = max(0, abs(b - c) - 1) ** 2 / n if n else 0
          print(f'exato {p:.4f} qui2 {qui2:.2f}')
    `,
  },
];
