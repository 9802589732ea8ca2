/*
 * Holds six data-cleaning exercises as plain data: counting failed readings, profiling a table,
 * finding outliers, cleaning a customer base, parsing Brazilian numbers and measuring what mean
 * imputation does to a correlation. Nothing is run here; the Python sits in template strings next
 * to the Portuguese statement, hint and model solution it belongs to. In 'stdin' exercises a case
 * supplies input text, while in 'variaveis' exercises it supplies Python that builds df. Shared
 * setup has to run before a case's own setup, because the cases use the np, pd and _gerar names it
 * defines. A change to a statement usually has to be carried into its template, hint, solution and
 * cases.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Used both as the worked example in the lp-01 statement and as its first case, so the text shown
 * and the case tried cannot drift apart. Of the 6 readings 2 are NA, and the other four add up to
 * 83.0, which gives 83.0 / 4 = 20.75. The solution gets the failures as n minus the valid count,
 * so the first line must equal the number of tokens on the second. At least one token must be a
 * number, or the average would divide by zero; any new case has to keep both rules.
 */
const sensor = { stdin: '6\n20.5 NA 21.0 19.5 NA 22.0\n', esperado: '2\n20.75\n' };
/**
 * Plays the same double role for lp-05, and its three lines cover a currency prefix, an empty
 * field and a unit suffix. The solution turns 'R$ 2.350,00' into '2.350,00', then '2350,00', then
 * '2350.00'. Dots must go before the comma becomes a dot: the other way round, the decimal point
 * would be deleted too and the result would be 235000.00. The '-' test comes after strip, so a
 * dash or blank line padded with spaces still gives NA. Expected output is written with two
 * decimals, hence 85.50 for 85,5.
 */
const valores = { stdin: '3\nR$ 2.350,00\n-\n85,5 m²\n', esperado: '2350.00\nNA\n85.50\n' };

/**
 * Only sensor and valores spell out esperado; for other cases, solucao is the sole source of
 * answers here. Generators take fixed seeds, so changing a seed, a size or the order of random
 * draws changes the data. Some cases sit on boundaries: in lp-03 the hand-written list has Q1 = 20
 * and Q3 = 30, so the limits are 5 and 45, and the values 5.0 and 45.0 count as 0 outliers because
 * the comparisons are strict. In lp-04, ages 17, 18, 100 and 101 check that both ends are kept.
 * Numeric tolerances match the last printed decimal: 0.01 or 0.001.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'lp-01',
    titulo: 'Sensor com falhas',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>Um sensor de temperatura escreve <code>NA</code> quando a leitura falha.</p>
      <p>
        A primeira linha da entrada traz N. A segunda traz N leituras separadas por espaço: números ou <code>NA</code>, com
        pelo menos um número. Imprima na primeira linha quantas leituras falharam e, na segunda, a média das que valem, com
        2 casas decimais.
      </p>
      ${exemplo(sensor)}
    `,
    setup: '',
    casos: [sensor, { stdin: '4\n18 18.5 19 30\n' }, { stdin: '5\nNA NA 25.25 NA 24.75\n' }],
    tolerancia: null,
    template: py`
      n = int(input())
      leituras = input().split()
      # Conte as falhas e calcule a média das leituras que valem
    `,
    dica: "Monte uma lista só com as leituras diferentes de 'NA', convertidas com float. As falhas são n menos o tamanho dela.",
    solucao: py`
      n = int(input())
      leituras = input().split()
      validas = [float(t) for t in leituras if t != 'NA']
      print(n - len(validas))
      print(f'{sum(validas) / len(validas):.2f}')
    `,
  },
  {
    id: 'lp-02',
    titulo: 'Raio-X da base',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Antes de limpar, olhe. Já existe um DataFrame <code>df</code>. Imprima na primeira linha quantas linhas são cópias
        de uma anterior em todas as colunas: conte da segunda aparição em diante. Depois, uma linha para cada coluna, na
        ordem da tabela, com o nome, dois-pontos, um espaço e a quantidade de valores ausentes. Numa tabela com uma cópia e
        duas idades faltando, sairia:
      </p>
      ${codigo('1\nnome: 0\nidade: 2')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd
    `,
    casos: [
      {
        setup: py`
          df = pd.DataFrame({
              'cliente': ['Ana', 'Bruno', 'Ana', 'Carla', 'Davi'],
              'idade': [30, np.nan, 30, 41, np.nan],
              'cidade': ['Contagem', 'Contagem', 'Contagem', None, 'Betim'],
          })
        `,
      },
      {
        setup: py`
          df = pd.DataFrame({
              'produto': ['a', 'b', 'c', 'b', 'b', 'd'],
              'preco': [10.0, 12.5, np.nan, 12.5, 12.5, 7.0],
              'estoque': [np.nan, 3, 4, 3, 3, np.nan],
              'loja': ['X', 'X', 'X', 'X', 'X', 'X'],
          })
        `,
      },
      {
        setup: py`
          df = pd.DataFrame({
              'produto': ['a', 'b', 'a', 'b'],
              'preco': [10.0, 12.5, 7.0, 12.5],
              'estoque': [np.nan, 3, 4, 3],
          })
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(df.head())  # só para ver os dados: apague antes de enviar
      # Imprima o raio-X
    `,
    dica: 'df.duplicated().sum() conta as cópias. df.isna().sum() tem uma contagem por coluna, e .items() percorre os pares (coluna, quantidade).',
    solucao: py`
      print(df.duplicated().sum())
      for coluna, ausentes in df.isna().sum().items():
          print(f'{coluna}: {ausentes}')
    `,
  },
  {
    id: 'lp-03',
    titulo: 'Caçando outliers com IQR',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A coluna <code>valor</code> de <code>df</code> traz as compras de uma loja virtual, em reais. Use a regra do IQR, com
        os quartis do pandas (<code>quantile(0.25)</code> e <code>quantile(0.75)</code>). Imprima, uma por linha:
      </p>
      <ol>
        <li>o limite de baixo, Q1 − 1,5 × IQR, com 2 casas decimais;</li>
        <li>o limite de cima, Q3 + 1,5 × IQR, com 2 casas decimais;</li>
        <li>quantos valores ficam abaixo do primeiro ou acima do segundo.</li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('61.40\n298.75\n2')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, n, extremos):
          r = np.random.default_rng(seed)
          valor = r.normal(180, 40, n).round(2)
          return pd.DataFrame({'valor': np.append(valor, extremos)})
    `,
    casos: [
      { setup: 'df = _gerar(1, 200, [900.0, 1250.5, 5.0])' },
      { setup: 'df = _gerar(2, 80, [700.0])' },
      { setup: 'df = _gerar(3, 150, [])' },
      { setup: "df = pd.DataFrame({'valor': [5.0, 18.0, 20.0, 22.0, 25.0, 28.0, 30.0, 32.0, 45.0]})" },
    ],
    tolerancia: 0.01,
    template: py`
      q1 = df['valor'].quantile(0.25)
      # Calcule q3, o IQR e os dois limites, e conte os outliers
    `,
    dica: "O IQR é q3 - q1. Para contar, some a condição: ((df['valor'] < baixo) | (df['valor'] > alto)).sum().",
    solucao: py`
      q1 = df['valor'].quantile(0.25)
      q3 = df['valor'].quantile(0.75)
      iqr = q3 - q1
      baixo, alto = q1 - 1.5 * iqr, q3 + 1.5 * iqr
      print(f'{baixo:.2f}')
      print(f'{alto:.2f}')
      print(((df['valor'] < baixo) | (df['valor'] > alto)).sum())
    `,
  },
  {
    id: 'lp-04',
    titulo: 'A base de clientes da loja',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma rede de lojas da Grande Belo Horizonte vai criar um modelo de propensão de compra. A TI
        exportou a base de clientes, e ela veio suja. O DataFrame <code>df</code> tem <code>id_cliente</code>,
        <code>cidade</code>, <code>idade</code> e <code>renda</code>.
      </p>
      <p>Faça, nesta ordem:</p>
      <ol>
        <li>remova as linhas duplicadas;</li>
        <li>padronize <code>cidade</code>: sem espaços nas pontas e em maiúsculas;</li>
        <li>transforme em ausente toda idade fora de 18 a 100 (18 e 100 valem);</li>
        <li>
          preencha <code>idade</code> e <code>renda</code> com a mediana de cada coluna, calculada depois dos passos
          anteriores.
        </li>
      </ol>
      <p>
        Imprima, uma por linha: o número de linhas, o número de cidades diferentes, a idade média e a renda média, as duas
        com 2 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('310\n5\n44.12\n3920.55')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 240
          cidades = r.choice(['Belo Horizonte', 'Contagem', 'Betim', 'Nova Lima'], n, p=[0.5, 0.2, 0.2, 0.1])
          estilos = r.integers(0, 4, n)
          cidade = [[c, c.lower(), ' ' + c, c.upper() + '  '][e] for c, e in zip(cidades, estilos)]
          idade = r.integers(18, 80, n).astype(float)
          idade[r.choice(n, 6, replace=False)] = [0, 150, -1, 230, 7, 999]
          idade[r.choice(n, 10, replace=False)] = np.nan
          renda = r.lognormal(8.2, 0.5, n).round(2)
          renda[r.choice(n, 15, replace=False)] = np.nan
          df = pd.DataFrame({'id_cliente': 1000 + np.arange(n), 'cidade': cidade, 'idade': idade, 'renda': renda})
          return pd.concat([df, df.sample(12, random_state=seed)], ignore_index=True)
    `,
    casos: [
      { setup: 'df = _gerar(10)' },
      { setup: 'df = _gerar(20)' },
      { setup: 'df = _gerar(40)' },
      { setup: "df = _gerar(40)\ndf.loc[:3, 'idade'] = [17, 18, 100, 101]" },
    ],
    tolerancia: 0.01,
    template: py`
      df = df.drop_duplicates()
      # Faça os passos 2 a 4 e imprima o resumo
    `,
    dica: "df['idade'].where(condição) mantém os valores em que a condição vale e põe NaN nos outros. between(18, 100) inclui as duas pontas.",
    solucao: py`
      df = df.drop_duplicates()
      df['cidade'] = df['cidade'].str.strip().str.upper()
      df['idade'] = df['idade'].where(df['idade'].between(18, 100))
      for c in ['idade', 'renda']:
          df[c] = df[c].fillna(df[c].median())

      print(len(df))
      print(df['cidade'].nunique())
      print(f"{df['idade'].mean():.2f}")
      print(f"{df['renda'].mean():.2f}")
    `,
  },
  {
    id: 'lp-05',
    titulo: 'Números no formato brasileiro',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz N. Cada uma das N linhas seguintes traz um valor escrito à brasileira, como
        <code>R$ 2.350,00</code>, <code>85,5 m²</code> ou <code>1.200</code>, ou um campo vazio: uma linha em branco ou um
        <code>-</code>. Pode haver espaços em volta.
      </p>
      <p>
        Para cada valor, imprima o número com ponto decimal e 2 casas. Para um campo vazio, imprima <code>NA</code>.
      </p>
      ${exemplo(valores)}
    `,
    setup: '',
    casos: [
      valores,
      { stdin: '5\n1.200\nR$ 12.345.678,90\n\n0,75\nR$ 980,00\n' },
      { stdin: '4\n  R$ 1.000,00  \n-\n42\n3.141,5 m²\n' },
      { stdin: '3\n - \n  \n1.050,25\n' },
    ],
    tolerancia: null,
    template: py`
      n = int(input())
      for _ in range(n):
          texto = input()
          # Converta o texto e imprima o número, ou NA
    `,
    dica: "Tire 'R$' e 'm²' com replace e os espaços com strip. Se sobrou '' ou '-', é NA. Senão, apague os pontos antes de trocar a vírgula por ponto.",
    solucao: py`
      n = int(input())
      for _ in range(n):
          texto = input().replace('R$', '').replace('m²', '').strip()
          if texto in ('', '-'):
              print('NA')
          else:
              print(f"{float(texto.replace('.', '').replace(',', '.')):.2f}")
    `,
  },
  {
    id: 'lp-06',
    titulo: 'O que a média faz com a correlação',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem <code>x</code> e <code>y</code>, completas, e <code>x_falta</code>, uma cópia de
        <code>x</code> com valores apagados ao acaso. Preencha <code>x_falta</code> com a média dos valores que sobraram.
        Imprima, uma por linha e com 3 casas decimais:
      </p>
      <ol>
        <li>p, a fração que faltava;</li>
        <li>a variância da coluna preenchida dividida pela dos valores observados, as duas com <code>var(ddof=0)</code>;</li>
        <li>a correlação de <code>x_falta</code> com <code>y</code>, só nas linhas observadas;</li>
        <li>a correlação da coluna preenchida com <code>y</code>;</li>
        <li>a correlação que a teoria prevê: o terceiro valor vezes √(1 − p).</li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('0.190\n0.810\n0.600\n0.543\n0.540')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, n, p):
          r = np.random.default_rng(seed)
          x = r.normal(50, 10, n)
          y = 0.8 * x + r.normal(0, 8, n)
          return pd.DataFrame({'x': x, 'y': y, 'x_falta': np.where(r.uniform(size=n) < p, np.nan, x)})
    `,
    casos: [
      { setup: 'df = _gerar(1, 2000, 0.3)' },
      { setup: 'df = _gerar(2, 1500, 0.5)' },
      { setup: 'df = _gerar(4, 60, 0.4)' },
    ],
    tolerancia: 0.001,
    template: py`
      p = df['x_falta'].isna().mean()
      print(f'{p:.3f}')
      # Preencha a coluna e imprima os outros quatro valores
    `,
    dica: "df['x_falta'].corr(df['y']) já ignora as linhas com NaN. Guarde a coluna preenchida em outra variável, para não perder a original.",
    solucao: py`
      p = df['x_falta'].isna().mean()
      cheia = df['x_falta'].fillna(df['x_falta'].mean())
      observada = df['x_falta'].corr(df['y'])

      print(f'{p:.3f}')
      print(f"{cheia.var(ddof=0) / df['x_falta'].var(ddof=0):.3f}")
      print(f'{observada:.3f}')
      print(f"{cheia.corr(df['y']):.3f}")
      print(f'{observada * (1 - p) ** 0.5:.3f}')
    `,
  },
];
