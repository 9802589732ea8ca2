/*
 * Supplies the topic's coding exercises as one exported array, where an entry joins the prompt, a
 * starter template, a hint, a worked Python solution and the test cases. Entries with modo 'stdin'
 * get their data as input text, while those with modo 'variaveis' find variables ready-made by
 * Python setup code. In the latter, a case's setup builds on the exercise's own setup: a case that
 * calls _gerar needs the function and its imports to be defined first. Two cases live in constants
 * above the array because the prompt shows them as examples and the tests use them again.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * One object feeds both the example in the prompt of ed-01 and its first case, so an edit reaches
 * both; esperado must then be recomputed by hand. Here the sum is 38, so the mean is 38 / 5 =
 * 7.60. The squared deviations 2.56, 0.36, 0.36, 0.16 and 5.76 add up to 9.2, and 9.2 / 4 = 2.3
 * has the root 1.52. Dividing by n instead would give 1.84 and a root of 1.36, so this case tells
 * the sample deviation from the population one. The first number in the input must match how many
 * values follow.
 */
const notas = { stdin: '5\n6 7 7 8 10\n', esperado: '7.60\n1.52\n' };
/**
 * Shared by the prompt of ed-05 and its first case. The sum 145 gives a mean of 14.50, and the two
 * middle values 5 and 6 give a median of 5.50. The cut is int(0.1 * 10) = 1 at both ends, leaving
 * 2 to 9, whose mean is 44 / 8 = 5.50. The distances from 5.5, once sorted, are 0.5, 0.5, 1.5,
 * 1.5, 2.5, 2.5, 3.5, 3.5, 4.5 and 94.5, so the MAD is 2.50. The prompt also quotes 100 and 14,5
 * in prose, which must follow any change made here.
 */
const umExtremo = { stdin: '1 2 3 4 5 6 7 8 9 100\n', esperado: '14.50\n5.50\n5.50\n2.50\n' };

/**
 * Cases are chosen for their edges. In ed-03 the hand-written column has Q1 = 100 and Q3 = 120, so
 * the limits are 70 and 150; the strict comparisons leave those two values in, and 20 and 200 give
 * a count of 2 and a sum of 220.00. In ed-05 five equal numbers make the cut int(0.5) = 0, which
 * is why the solution slices up to n - corte: a slice ending at -corte would be empty. The fixed
 * seeds make _gerar repeat the same data, so the answers don't drift between runs.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ed-01',
    titulo: 'Média e desvio padrão na mão',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz um inteiro N. A segunda traz N números reais separados por espaços.
        Imprima, com 2 casas decimais:
      </p>
      <ol>
        <li>a média;</li>
        <li>o desvio padrão <strong>amostral</strong>, o que divide por n − 1.</li>
      </ol>
      <p>Tente sem o numpy: é fazendo a conta uma vez que se entende o que o desvio mede.</p>
      ${exemplo(notas)}
    `,
    setup: '',
    casos: [notas, { stdin: '4\n1.5 2.5 3.5 10\n' }, { stdin: '6\n100 102 98 101 99 100\n' }],
    tolerancia: null,
    template: py`
      n = int(input())
      # Leia os números da segunda linha
      # Calcule e imprima a média e o desvio padrão amostral
    `,
    dica: 'input().split() separa a linha e float() converte cada pedaço. A raiz quadrada é uma potência: v ** 0.5. Para 2 casas, f"{x:.2f}".',
    solucao: py`
      n = int(input())
      xs = [float(x) for x in input().split()]
      media = sum(xs) / n
      variancia = sum((x - media) ** 2 for x in xs) / (n - 1)
      print(f'{media:.2f}')
      print(f'{variancia ** 0.5:.2f}')
    `,
  },
  {
    id: 'ed-02',
    titulo: 'Mediana e IQR das notas',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>notas</code> já existe. Imprima, com 2 casas decimais, a mediana na primeira linha e o IQR
        (Q3 − Q1) na segunda. Use os quartis de <code>np.percentile</code>, sem mudar o método dele.
      </p>
      <p>Com <code>notas = [2, 4, 6, 8]</code>, sairia:</p>
      ${codigo('5.00\n3.00')}
    `,
    setup: 'import numpy as np',
    casos: [
      { setup: 'notas = [6, 7, 7, 8, 10, 4, 9, 5.5]' },
      { setup: 'notas = [10, 9.5, 3, 7, 7, 8.5, 6, 2, 9]' },
      { setup: 'notas = [5, 5, 5, 6, 8]' },
    ],
    tolerancia: null,
    template: py`
      # A lista notas já existe
      print(notas)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Uma chamada só, np.percentile(notas, [25, 50, 75]), devolve Q1, a mediana e Q3.',
    solucao: py`
      q1, mediana, q3 = np.percentile(notas, [25, 50, 75])
      print(f'{mediana:.2f}')
      print(f'{q3 - q1:.2f}')
    `,
  },
  {
    id: 'ed-03',
    titulo: 'Caçando outliers nas vendas',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A coluna <code>valor</code> de <code>df</code> traz o valor de cada venda do mês, e alguns parecem altos
        demais. Use a regra do boxplot: é outlier o que fica abaixo de Q1 − 1,5·IQR ou acima de Q3 + 1,5·IQR, com
        os quartis de <code>quantile</code>, do pandas.
      </p>
      <p>
        Imprima o número de outliers na primeira linha e a soma dos valores deles, com 2 casas decimais, na
        segunda. Com três outliers que somassem 790,5, sairia:
      </p>
      ${codigo('3\n790.50')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, extremos):
          r = np.random.default_rng(seed)
          valores = np.concatenate([r.normal(100, 15, 200), r.normal(260, 20, extremos)])
          return pd.DataFrame({'valor': valores.round(2)})
    `,
    casos: [
      { setup: 'df = _gerar(1, 4)' },
      { setup: 'df = _gerar(7, 9)' },
      // 70 e 150 estão nos limites, e portanto dentro.
      {
        setup: "df = pd.DataFrame({'valor': [20.0, 70.0, 100.0, 105.0, 110.0, 115.0, 120.0, 150.0, 200.0]})",
      },
    ],
    tolerancia: null,
    template: py`
      q1 = df['valor'].quantile(0.25)
      # Calcule Q3, o IQR e os dois limites
    `,
    dica: 'Junte as duas comparações com |, cada uma entre parênteses. A soma dessa máscara conta os outliers.',
    solucao: py`
      q1 = df['valor'].quantile(0.25)
      q3 = df['valor'].quantile(0.75)
      iqr = q3 - q1
      fora = (df['valor'] < q1 - 1.5 * iqr) | (df['valor'] > q3 + 1.5 * iqr)
      print(fora.sum())
      print(f"{df.loc[fora, 'valor'].sum():.2f}")
    `,
  },
  {
    id: 'ed-04',
    titulo: 'Qual filial vende de forma mais estável?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma rede de lojas de BH quer usar a filial de vendas diárias mais estáveis como
        modelo para a gestão de estoque. As filiais vendem volumes bem diferentes: comparar só o desvio padrão
        condenaria as maiores.
      </p>
      <p>
        Cada linha de <code>df</code> é um dia de uma filial, com as colunas <code>filial</code> e
        <code>valor</code>. Calcule o coeficiente de variação de cada filial (CV = desvio padrão amostral ÷ média).
        Imprima a filial de menor CV na primeira linha e o CV dela, com 3 casas decimais, na segunda. Se fosse a
        Centro, com o desvio em 20% da média, sairia:
      </p>
      ${codigo('Centro\n0.200')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          filiais = {
              'Centro': (9000, 1800),
              'Savassi': (15000, 2100),
              'Pampulha': (6000, 700),
              'Barreiro': (4000, 900),
          }
          linhas = []
          for filial, (media, desvio) in filiais.items():
              desvio = desvio * r.uniform(0.6, 1.4)
              linhas += [(filial, round(v, 2)) for v in r.normal(media, desvio, 90)]
          df = pd.DataFrame(linhas, columns=['filial', 'valor'])
          return df.sample(frac=1, random_state=seed).reset_index(drop=True)
    `,
    casos: [{ setup: 'df = _gerar(3)' }, { setup: 'df = _gerar(11)' }],
    tolerancia: null,
    template: py`
      # df tem as colunas filial e valor
      print(df.head())  # só para ver os dados: apague antes de enviar
    `,
    dica: "Agrupe por filial e peça as duas medidas com .agg(['mean', 'std']). Depois, idxmin() diz onde está o menor CV.",
    solucao: py`
      medidas = df.groupby('filial')['valor'].agg(['mean', 'std'])
      cv = medidas['std'] / medidas['mean']
      print(cv.idxmin())
      print(f'{cv.min():.3f}')
    `,
  },
  {
    id: 'ed-05',
    titulo: 'Média aparada, MAD e mediana',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>A entrada é uma linha de números. Imprima, um por linha e com 2 casas decimais:</p>
      <ol>
        <li>a média;</li>
        <li>a mediana;</li>
        <li>
          a média aparada em 10%: ordene os n números, descarte <code>int(0.1 * n)</code> em cada ponta e tire a
          média dos que ficaram;
        </li>
        <li>o MAD: a mediana das distâncias |x − mediana|, sem multiplicar por 1,4826.</li>
      </ol>
      ${exemplo(umExtremo)}
      <p>Um único 100 leva a média a 14,5. As outras três medidas mal o percebem.</p>
    `,
    setup: '',
    casos: [
      umExtremo,
      { stdin: '20 21 22 22 23 60 24 21 22 23 900 22\n' },
      { stdin: '5 5 5 5 5\n' },
      { stdin: '12 7 3 9 41 5 8 6 30 10 2 11 4 13 1 15 25\n' },
    ],
    tolerancia: 0.01,
    template: py`
      xs = sorted(float(x) for x in input().split())
      n = len(xs)
    `,
    dica: 'Escreva uma função mediana (o valor do meio, ou a média dos dois do meio) e use-a duas vezes: nos números e nas distâncias.',
    solucao: py`
      xs = sorted(float(x) for x in input().split())
      n = len(xs)

      def mediana(valores):
          v = sorted(valores)
          meio = len(v) // 2
          return v[meio] if len(v) % 2 else (v[meio - 1] + v[meio]) / 2

      corte = int(0.1 * n)
      miolo = xs[corte:n - corte]
      centro = mediana(xs)
      print(f'{sum(xs) / n:.2f}')
      print(f'{centro:.2f}')
      print(f'{sum(miolo) / len(miolo):.2f}')
      print(f'{mediana(abs(x - centro) for x in xs):.2f}')
    `,
  },
  {
    id: 'ed-06',
    titulo: 'A taxa certa e a média dos percentis',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Cada linha de <code>df</code> é um atendimento: a <code>loja</code>, o tempo em minutos
        (<code>tempo_min</code>) e se o cliente <code>reclamou</code> (0 ou 1). Imprima, um por linha:
      </p>
      <ol>
        <li>a média simples das taxas de reclamação das lojas, com 4 casas decimais;</li>
        <li>a taxa de reclamação de todos os atendimentos juntos, com 4 casas;</li>
        <li>a média dos p90 de tempo das lojas, com 2 casas;</li>
        <li>o p90 de tempo de todos os atendimentos, com 2 casas.</li>
      </ol>
      <p>Com outros dados, sairia, por exemplo:</p>
      ${codigo('0.0500\n0.0400\n21.30\n17.85')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          loja = r.choice(['centro', 'shopping', 'bairro', 'aeroporto'], 4000, p=[0.5, 0.3, 0.15, 0.05])
          lentidao = pd.Series({'centro': 1.0, 'shopping': 1.2, 'bairro': 0.9, 'aeroporto': 2.5})
          tempo = np.exp(r.normal(np.log(8), 0.5, 4000)) * lentidao[loja].to_numpy()
          reclamou = r.random(4000) < np.where(loja == 'aeroporto', 0.15, 0.03)
          return pd.DataFrame({'loja': loja, 'tempo_min': tempo.round(2), 'reclamou': reclamou.astype(int)})
    `,
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.0001,
    template: py`
      g = df.groupby('loja')
    `,
    dica: "As quatro contas: g['reclamou'].mean().mean(), df['reclamou'].mean(), g['tempo_min'].quantile(0.9).mean() e df['tempo_min'].quantile(0.9).",
    solucao: py`
      g = df.groupby('loja')
      print(f"{g['reclamou'].mean().mean():.4f}")
      print(f"{df['reclamou'].mean():.4f}")
      print(f"{g['tempo_min'].quantile(0.9).mean():.2f}")
      print(f"{df['tempo_min'].quantile(0.9):.2f}")
    `,
  },
];
