/*
 * Holds six Python exercises on correlation, each joining a Portuguese statement, test cases, a
 * starter template, a hint and a reference solution. Two ways of feeding data coexist: in
 * `variaveis` mode a case's `setup` leaves `xs` and `ys` or `df` ready, and in `stdin` mode the
 * case supplies text to read. Where the exercise has its own `setup`, that Python must run before
 * the case's, because the case calls `_loja` or `_imoveis`, or uses the `np` and `pd` imported
 * there. Cases with no `esperado` state no output here, so a change to a solution's rounding,
 * order or wording changes what those cases stand for.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/** Imóveis em que duas colunas repetem outras duas em outra unidade, e os quartos acompanham a área. */
const IMOVEIS = py`
  import numpy as np
  import pandas as pd

  def _imoveis(seed, n=200):
      r = np.random.default_rng(seed)
      area = r.uniform(40, 220, n)
      quartos = (area / 45 + r.normal(0, 0.6, n)).round().clip(1, 5)
      idade = r.uniform(0, 40, n)
      distancia = r.uniform(1, 25, n)
      preco = 1_200_000 + 4500 * area - 25000 * idade - 9000 * distancia + r.normal(0, 60000, n)
      return pd.DataFrame({
          'area_m2': area.round(1),
          'area_pes2': (area * 10.764 + r.normal(0, 3, n)).round(1),
          'quartos': quartos,
          'idade': idade.round(1),
          'distancia_km': distancia.round(1),
          'distancia_m': (distancia * 1000 + r.normal(0, 40, n)).round(),
          'preco': preco.round(),
      })
`;

/** Clientes de uma loja virtual. A idade não entra na conta do gasto. */
const LOJA = py`
  import numpy as np
  import pandas as pd

  def _loja(seed, n=150):
      r = np.random.default_rng(seed)
      visitas = r.poisson(12, n)
      tempo = r.gamma(2, 3, n)
      desconto = r.uniform(0, 30, n)
      idade = r.normal(35, 10, n)
      gasto = 20 * visitas + 8 * tempo + 2 * desconto + r.normal(0, 40, n)
      return pd.DataFrame({
          'visitas': visitas,
          'tempo_site': tempo.round(1),
          'desconto': desconto.round(1),
          'idade': idade.round(),
          'gasto': gasto.round(2),
      })
`;

/**
 * Shared by the statement of co-03 and its first case, so the printed example and the tested input
 * cannot drift apart. The means are 3 and 4, the products of deviations add up to 6, and the
 * squares add up to 10 and 6, so r = 6 / √60 ≈ 0.775. It prints as 0.77 because the unrounded
 * value is just under 0.775, and it passes the 0.7 limit for `forte`. The solution classifies the
 * unrounded r, not the printed one. `esperado` is typed by hand: changing a number in `stdin`
 * means working both lines out again.
 */
const alunos = { stdin: '1 2 3 4 5\n2 4 5 4 5\n', esperado: 'r = 0.77\nforte positiva\n' };
/**
 * Example and first case of co-05. The positions are 1 2 3 4 and 1 3 2 4, so the squared
 * differences add up to 2 and Spearman gives 1 − 6 × 2 / (4 × 15) = 0.8. Of the 6 pairs, 5 agree
 * and 1 disagrees, so Kendall gives 4 / 6 ≈ 0.667. New cases must keep both lists free of repeated
 * values: the solution counts a product of zero as a disagreement, and the short Spearman formula
 * holds only without ties. They also need at least two points, since n = 1 makes both divisors
 * zero.
 */
const posicoes = { stdin: '10 20 30 40\n1 3 2 4\n', esperado: '0.800\n0.667\n' };
/**
 * Example and first case of co-06. With n = 28, ep = 1 / √25 = 0.2 and atanh(0.5) ≈ 0.549, so the
 * limits in z are about 0.157 and 0.941, which tanh brings back to 0.156 and 0.736. The partial
 * correlation is (0.5 − 0.48) / √(0.36 × 0.64) = 0.02 / 0.48 ≈ 0.042. New lines need n above 3 and
 * the three correlations strictly between −1 and 1, or a root or division fails. The name must
 * have no spaces, because the solution unpacks exactly five fields.
 */
const fisher = { stdin: '0.5 28 0.8 0.6 a\n', esperado: 'a 0.156 0.736 0.042\n' };

/**
 * Several cases exist to separate near-miss answers. In co-03 the symmetric U gives r = 0, hence
 * `nenhuma` with no sign, and a constant list on either side must stop before the division by
 * zero. In the last case of co-04, `area_util` and `area_total` correlate at about 0.97 by
 * construction, as do `area_total` and `area_terreno`, but `area_util` and `area_terreno` only at
 * about 0.94. So `area_total` goes and `area_terreno` stays, since a removed column can no longer
 * remove another. `ano_da_obra` repeats the trap with a negative r, which needs the absolute
 * value.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'co-01',
    titulo: 'Covariância e r na mão',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem as listas <code>xs</code> e <code>ys</code>, do mesmo tamanho. Sem numpy, imprima três linhas, com 3
        casas decimais:
      </p>
      <ol>
        <li>a covariância amostral: a soma dos produtos dos desvios, dividida por n − 1;</li>
        <li>o r de Pearson: a mesma soma, dividida por √(soma dos quadrados de x × soma dos quadrados de y);</li>
        <li>o r², que é r × r.</li>
      </ol>
      <p>Com as horas e as notas do exemplo resolvido, 1, 2, 3, 4, 5 e 2, 4, 5, 4, 5, sai:</p>
      ${codigo('cov = 1.500\nr = 0.775\nr2 = 0.600')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          xs = [1, 2, 3, 4, 5]
          ys = [2, 4, 5, 4, 5]
        `,
        esperado: 'cov = 1.500\nr = 0.775\nr2 = 0.600\n',
      },
      {
        setup: py`
          xs = [10, 20, 30, 40]
          ys = [90, 70, 50, 20]
        `,
      },
      {
        setup: py`
          xs = [3, 1, 4, 1, 5, 9, 2, 6]
          ys = [2, 7, 1, 8, 2, 8, 1, 8]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(xs)
      print(ys)
    `,
    dica: 'Primeiro as duas médias. Depois, três somas: a dos produtos dos desvios e as dos quadrados de cada lado. O zip percorre as duas listas juntas.',
    solucao: py`
      n = len(xs)
      mx = sum(xs) / n
      my = sum(ys) / n
      sxy = sum((x - mx) * (y - my) for x, y in zip(xs, ys))
      sxx = sum((x - mx) ** 2 for x in xs)
      syy = sum((y - my) ** 2 for y in ys)
      r = sxy / (sxx * syy) ** 0.5
      print(f'cov = {sxy / (n - 1):.3f}')
      print(f'r = {r:.3f}')
      print(f'r2 = {r * r:.3f}')
    `,
  },
  {
    id: 'co-02',
    titulo: 'Quem anda com o gasto?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> traz os clientes de uma loja virtual, e o alvo é a coluna <code>gasto</code>. Tire
        da matriz de correlação o r de cada feature com o gasto, sem o próprio gasto. Imprima:
      </p>
      <ol>
        <li>uma linha por feature, do maior |r| para o menor, com o r em 3 casas decimais;</li>
        <li>
          uma linha com as features fracas, as de |r| menor que 0,1, na mesma ordem e separadas por vírgula e espaço. Se
          não houver nenhuma, <code>fracas: nenhuma</code>.
        </li>
      </ol>
      ${codigo('FEATURE: r = x.xxx\nfracas: FEATURE, FEATURE')}
    `,
    setup: LOJA,
    casos: [
      { setup: 'df = _loja(1)' },
      { setup: 'df = _loja(6)' },
      // Quanto mais dias parado, menor o gasto: um r negativo e forte.
      {
        setup: "df = _loja(6).assign(dias_parado=lambda d: (60 - 4 * d['visitas'] + d['idade'] / 2).round())",
      },
    ],
    tolerancia: null,
    template: py`
      print(df.head())  # só para ver os dados: apague antes de enviar
    `,
    dica: "df.corr()['gasto'] é a coluna do alvo. Tire o alvo com drop e ordene com sort_values(key=abs, ascending=False).",
    solucao: py`
      r = df.corr()['gasto'].drop('gasto').sort_values(key=abs, ascending=False)
      for feature, valor in r.items():
          print(f'{feature}: r = {valor:.3f}')

      fracas = [feature for feature, valor in r.items() if abs(valor) < 0.1]
      print('fracas:', ', '.join(fracas) or 'nenhuma')
    `,
  },
  {
    id: 'co-03',
    titulo: 'Classificar uma correlação',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem duas linhas de números separados por espaços: os valores de x e os de y. Imprima o r de Pearson
        com 2 casas decimais e, na linha seguinte, a força e o sinal da relação.
      </p>
      <ul>
        <li><code>forte</code>, se |r| ≥ 0,7;</li>
        <li><code>moderada</code>, se |r| ≥ 0,4;</li>
        <li><code>fraca</code>, se |r| ≥ 0,2;</li>
        <li><code>nenhuma</code>, abaixo disso. Esta palavra sai sozinha, sem sinal.</li>
      </ul>
      <p>
        O sinal é <code>positiva</code> ou <code>negativa</code>, como em <code>forte negativa</code>. Se x ou y não
        varia, o r não existe: imprima só <code>r indefinido</code>.
      </p>
      ${exemplo(alunos)}
    `,
    setup: '',
    casos: [
      alunos,
      { stdin: '1 2 3 4 5 6\n10 9 9 6 5 7\n' },
      { stdin: '-2 -1 0 1 2\n4 1 0 1 4\n' },
      { stdin: '1 2 3\n5 5 5\n' },
      { stdin: '4 4 4\n1 2 3\n' },
      { stdin: '1 2 3 4 5\n4 2 5 3 1\n' },
      { stdin: '1 2 3 4 5\n2 4 1 5 3\n' },
      { stdin: '1 2 3 4 5\n4 1 5 2 3\n' },
      // Perto dos limites: 0,43 e −0,26.
      { stdin: '1 2 3 4 5 6\n4 2 3 1 6 5\n' },
      { stdin: '1 2 3 4 5 6\n4 2 6 3 5 1\n' },
    ],
    tolerancia: null,
    template: py`
      xs = [float(x) for x in input().split()]
      ys = [float(y) for y in input().split()]
      # Calcule o r e classifique
    `,
    dica: 'Trate primeiro a lista sem variação, em que min e max são iguais: nela, a conta dividiria por zero. A força sai de um if/elif com abs(r), do maior limite para o menor.',
    solucao: py`
      def pearson(xs, ys):
          mx = sum(xs) / len(xs)
          my = sum(ys) / len(ys)
          sxy = sum((x - mx) * (y - my) for x, y in zip(xs, ys))
          sxx = sum((x - mx) ** 2 for x in xs)
          syy = sum((y - my) ** 2 for y in ys)
          return sxy / (sxx * syy) ** 0.5

      def classificar(r):
          if abs(r) < 0.2:
              return 'nenhuma'
          if abs(r) >= 0.7:
              forca = 'forte'
          elif abs(r) >= 0.4:
              forca = 'moderada'
          else:
              forca = 'fraca'
          return forca + (' positiva' if r > 0 else ' negativa')

      xs = [float(x) for x in input().split()]
      ys = [float(y) for y in input().split()]
      if min(xs) == max(xs) or min(ys) == max(ys):
          print('r indefinido')
      else:
          r = pearson(xs, ys)
          print(f'r = {r:.2f}')
          print(classificar(r))
    `,
  },
  {
    id: 'co-04',
    titulo: 'Limpar features repetidas antes do modelo',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma equipe que estima preços de imóveis juntou colunas de várias fontes. Antes da
        regressão linear, ela quer tirar as features que repetem outra. O DataFrame <code>df</code> traz as features e o
        alvo, <code>preco</code>.
      </p>
      <ol>
        <li>
          Percorra os pares de features (a, b), com a antes de b na ordem das colunas. Se o |r| do par passa de 0,95 e
          nenhuma das duas já foi removida, remova b.
        </li>
        <li>
          Imprima as removidas, na ordem em que saíram e separadas por vírgula e espaço. Se nenhuma saiu,
          <code>removidas: nenhuma</code>.
        </li>
        <li>
          Para cada feature que ficou, imprima o r com o preço em 3 casas decimais, do maior |r| para o menor.
        </li>
      </ol>
      ${codigo('removidas: FEATURE, FEATURE\nFEATURE: r = x.xxx')}
      <p>
        Para pensar: <code>quartos</code> também tem correlação alta com <code>area_m2</code>. Ela deveria sair?
      </p>
    `,
    setup: IMOVEIS,
    casos: [
      { setup: 'df = _imoveis(2)' },
      { setup: 'df = _imoveis(30)' },
      { setup: "df = _imoveis(5).drop(columns=['area_pes2', 'distancia_m'])" },
      // A área total se parece com as outras duas, que se parecem menos entre si. O ano da obra faz o mesmo com a idade
      // e os anos da reforma, mas com r negativo.
      {
        setup: py`
          _r = np.random.default_rng(3)
          _util, _total, _terreno, _idade, _obra, _reforma, _resto = _r.normal(size=(7, 200))
          df = pd.DataFrame({
              'area_util': 100 + 25 * _util,
              'area_total': 120 + 25 * (_util + 0.25 * _total),
              'area_terreno': 300 + 50 * (_util + 0.25 * _total + 0.25 * _terreno),
              'idade': 30 + 8 * _idade,
              'anos_da_reforma': 20 + 5 * (_idade + 0.25 * _obra + 0.25 * _reforma),
              'ano_da_obra': 1996 - 8 * (_idade + 0.25 * _obra),
              'preco': 600_000 + 100_000 * (_util + 0.2 * _resto),
          }).round(1)
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(df.corr().round(2).to_string())  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Guarde as features numa lista e percorra-a com dois for, o de dentro a partir de i + 1. Uma lista de removidas diz quem já saiu.',
    solucao: py`
      features = [coluna for coluna in df if coluna != 'preco']
      r = df.corr()

      removidas = []
      for i, a in enumerate(features):
          for b in features[i + 1:]:
              if abs(r.loc[a, b]) > 0.95 and a not in removidas and b not in removidas:
                  removidas.append(b)
      print('removidas:', ', '.join(removidas) or 'nenhuma')

      com_preco = r['preco'].drop(['preco', *removidas])
      for feature, valor in com_preco.sort_values(key=abs, ascending=False).items():
          print(f'{feature}: r = {valor:.3f}')
    `,
  },
  {
    id: 'co-05',
    titulo: 'Spearman e Kendall à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem duas linhas de números separados por espaços: os valores de x e os de y, sem repetidos. Imprima,
        cada um numa linha e com 3 casas decimais:
      </p>
      <ol>
        <li>
          o ρ de Spearman, 1 − 6Σd² ÷ [n(n² − 1)], em que d é a diferença entre a posição do x e a do y de cada par. A
          posição de um valor é 1 mais a quantidade de valores menores que ele na sua lista;
        </li>
        <li>
          o τ de Kendall, (concordantes − discordantes) ÷ [n(n − 1) ÷ 2]. Dois pontos concordam quando o de x maior tem
          também o y maior, e discordam quando tem o menor.
        </li>
      </ol>
      ${exemplo(posicoes)}
    `,
    setup: '',
    casos: [
      posicoes,
      { stdin: '3.1 1.2 5.5 4.0 2.2 6.8\n10 4 30 25 9 12\n' },
      { stdin: '1 2 3 4 5\n50 40 30 20 10\n' },
    ],
    tolerancia: 0.001,
    template: py`
      x = [float(v) for v in input().split()]
      y = [float(v) for v in input().split()]
      n = len(x)
      # Calcule o rho e o tau
    `,
    dica: 'A posição de v na lista é 1 + sum(outro < v for outro in lista). Em Kendall, o produto (x[i] - x[j]) * (y[i] - y[j]) é positivo quando o par concorda.',
    solucao: py`
      def posicoes(lista):
          return [1 + sum(outro < v for outro in lista) for v in lista]

      x = [float(v) for v in input().split()]
      y = [float(v) for v in input().split()]
      n = len(x)

      d2 = sum((a - b) ** 2 for a, b in zip(posicoes(x), posicoes(y)))
      print(f'{1 - 6 * d2 / (n * (n ** 2 - 1)):.3f}')

      saldo = 0
      for i in range(n):
          for j in range(i):
              saldo += 1 if (x[i] - x[j]) * (y[i] - y[j]) > 0 else -1
      print(f'{saldo / (n * (n - 1) / 2):.3f}')
    `,
  },
  {
    id: 'co-06',
    titulo: 'Intervalo de Fisher e correlação parcial',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é um caso, com cinco campos: r<sub>xy</sub>, n, r<sub>xz</sub>, r<sub>yz</sub> e um nome.
        Pule as linhas em branco. Para cada caso, imprima numa linha o nome e, com 3 casas decimais:
      </p>
      <ol>
        <li>
          os dois limites do intervalo de Fisher de 95% para r<sub>xy</sub>: com z = atanh(r<sub>xy</sub>) e ep = 1 ÷
          √(n − 3), eles são tanh(z − 1,96 × ep) e tanh(z + 1,96 × ep);
        </li>
        <li>
          a correlação parcial de x e y com z fixo, (r<sub>xy</sub> − r<sub>xz</sub> × r<sub>yz</sub>) ÷ √[(1 −
          r<sub>xz</sub>²) × (1 − r<sub>yz</sub>²)].
        </li>
      </ol>
      ${exemplo(fisher)}
    `,
    setup: '',
    casos: [fisher, { stdin: '0.425 3000 0.82 0.52 treino\n0.3 50 0.1 0.2 b\n-0.4 100 0.5 -0.3 c\n' }],
    tolerancia: 0.001,
    template: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          r_xy, n, r_xz, r_yz, nome = linha.split()
          r_xy, n, r_xz, r_yz = float(r_xy), int(n), float(r_xz), float(r_yz)
          # Calcule o intervalo e a parcial
    `,
    dica: 'math.atanh leva o r para z, e math.tanh traz os limites de volta. O z da primeira conta é a transformação de Fisher; o da segunda, a terceira variável.',
    solucao: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          r_xy, n, r_xz, r_yz, nome = linha.split()
          r_xy, n, r_xz, r_yz = float(r_xy), int(n), float(r_xz), float(r_yz)

          z = math.atanh(r_xy)
          ep = 1 / math.sqrt(n - 3)
          parcial = (r_xy - r_xz * r_yz) / math.sqrt((1 - r_xz ** 2) * (1 - r_yz ** 2))
          print(f'{nome} {math.tanh(z - 1.96 * ep):.3f} {math.tanh(z + 1.96 * ep):.3f} {parcial:.3f}')
    `,
  },
];
