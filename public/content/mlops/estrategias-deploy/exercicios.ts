/*
 * Holds six graded Python exercises about releasing a new model: user buckets, test duration,
 * sample ratio checks, ramp gates, a shadow report and the cost of a bandit against a fixed split.
 * Each entry pairs an HTML statement with Python snippets for the set-up, the cases, the starting
 * template and a solution. A solution relies on names from two places, the imports or helpers in
 * the exercise's own setup and the input variables in the setup of a case, so both must be in
 * scope before it runs. The rampa helper writes the case data of the ramp exercise, turning
 * compact tuples into Python source.
 */
import type { Exercicio } from '../../../src/tipos';
import { html, py } from '../../texto';

/**
 * One ramp stage, in the order rampa unpacks it. The labels exist only for the type checker, and
 * with six plain numbers it cannot notice two swapped values. rampa writes each stage as a Python
 * dictionary line; the lines sit inside list brackets, where Python ignores indentation. Its
 * limits, 200 ms and z 3.0, are shared by the four cases. For [25, 45, 4500, 66, 13500, 125] the
 * pooled rate is 111/18000, the rates are 1% and 0.49%, and z ≈ 3.79, so the ramp rolls back. A
 * stage at 100% has nK = 0, which skips the z test and its division by zero.
 */
type Estagio = readonly [pct: number, errosC: number, nC: number, errosK: number, nK: number, p99: number];

/** Um caso dos portões da rampa. */
const rampa = (...estagios: Estagio[]) => ({
  setup: py`
    estagios = [
        ${estagios
          .map(
            ([pct, errosC, nC, errosK, nK, p99]) =>
              `{'pct': ${pct}, 'erros_c': ${errosC}, 'n_c': ${nC}, 'erros_k': ${errosK}, 'n_k': ${nK}, 'p99': ${p99}},`,
          )
          .join('\n')}
    ]
    max_p99 = 200
    z_max = 3.0
  `,
});

/**
 * The cases cover the edges of each rule, so keep those edges when changing data. In dep-03,
 * 10,200 against 9,800 gives z ≈ −2.83 and p ≈ 0.0047, which is still no SRM because the cut is
 * 0.001. In dep-04 a p99 of exactly 200 passes, as the comparison is strict. In dep-05 the third
 * case ties four channels at 50%; sorting the names before max makes app win. In dep-06 the first
 * case loses 500.0 conversions with the fixed split and 94.5 with the bandit. The statements of
 * dep-01, dep-02 and dep-04 quote output from their first case, so change both together.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dep-01',
    titulo: 'O balde do usuário',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a lista <code>usuarios</code> (números ou textos), o nome <code>experimento</code> e <code>pct</code>, a
        porcentagem dos usuários que deve ver o modelo novo. O <code>hashlib</code> está importado.
      </p>
      <ol>
        <li>
          Para cada usuário, calcule o SHA-256 do texto <code>f'{experimento}:{usuario}'</code>. Leia os 8 primeiros dígitos
          hexadecimais como um inteiro. O balde é o resto da divisão dele por 10.000.
        </li>
        <li>O grupo é B se o balde é menor que <code>pct * 100</code>. Senão, é A.</li>
        <li>
          Imprima uma linha por usuário, na ordem da lista: <code>USUARIO: balde N -&gt; GRUPO</code>. No primeiro caso, a
          primeira é <code>1: balde 6799 -&gt; A</code>.
        </li>
        <li>Termine com <code>em B: QUANTOS de TOTAL</code>.</li>
      </ol>
    `,
    setup: 'import hashlib',
    casos: [
      {
        setup: py`
          usuarios = [1, 2, 3, 42, 1000]
          experimento = 'modelo-v2'
          pct = 50
        `,
      },
      {
        setup: py`
          usuarios = ['ana', 'rui', 'lia']
          experimento = 'layout'
          pct = 10
        `,
      },
      {
        setup: py`
          usuarios = [87, 88, 89]
          experimento = 'modelo-v3'
          pct = 35
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for usuario in usuarios:
          print(usuario)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Com o texto montado, o balde é int(hashlib.sha256(texto.encode()).hexdigest()[:8], 16) % 10_000.',
    solucao: py`
      em_b = 0
      for usuario in usuarios:
          digitos = hashlib.sha256(f'{experimento}:{usuario}'.encode()).hexdigest()
          balde = int(digitos[:8], 16) % 10_000
          grupo = 'B' if balde < pct * 100 else 'A'
          em_b += grupo == 'B'
          print(f'{usuario}: balde {balde} -> {grupo}')
      print(f'em B: {em_b} de {len(usuarios)}')
    `,
  },
  {
    id: 'dep-02',
    titulo: 'Quanto tempo o A/B vai levar',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a conversão atual <code>p</code>, a lista <code>mdes</code> com as subidas que se quer detectar (0.01 é 1
        ponto), os usuários novos <code>por_dia</code> e as constantes <code>Z_ALFA</code> e <code>Z_PODER</code>. O
        <code>math</code> está importado. Para cada mde, na ordem da lista:
      </p>
      <ol>
        <li>
          Com p₂ = p + mde, calcule os usuários por braço, n = (<code>Z_ALFA</code> + <code>Z_PODER</code>)² · (p·(1 − p) +
          p₂·(1 − p₂)) / mde², arredondando para cima.
        </li>
        <li>Calcule os dias de teste, também para cima. Cada braço recebe metade dos usuários do dia.</li>
        <li>
          Imprima <code>mde X pontos: N por braco, D dias</code>, em que X é 100 × mde, com 2 casas decimais. No primeiro
          caso, a primeira linha é <code>mde 1.00 pontos: 14749 por braco, 2 dias</code>.
        </li>
      </ol>
    `,
    setup: py`
      import math

      Z_ALFA = 1.959964
      Z_PODER = 0.841621
    `,
    casos: [
      {
        setup: py`
          p = 0.10
          mdes = [0.01, 0.005, 0.0025]
          por_dia = 20_000
        `,
      },
      {
        setup: py`
          p = 0.02
          mdes = [0.004, 0.002]
          por_dia = 20_000
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for mde in mdes:
          print(mde)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Use math.ceil nos dois arredondamentos: o dos usuários e o dos dias.',
    solucao: py`
      for mde in mdes:
          p2 = p + mde
          n = math.ceil((Z_ALFA + Z_PODER) ** 2 * (p * (1 - p) + p2 * (1 - p2)) / mde ** 2)
          dias = math.ceil(n / (por_dia / 2))
          print(f'mde {100 * mde:.2f} pontos: {n} por braco, {dias} dias')
    `,
  },
  {
    id: 'dep-03',
    titulo: 'O teste de SRM',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>n_a</code> e <code>n_b</code>, os usuários de cada braço, <code>esperado</code>, a fração planejada
        para B, e a função <code>phi(z)</code>, a probabilidade acumulada da normal padrão. O <code>math</code> está
        importado. Com n = <code>n_a + n_b</code>, imprima quatro linhas:
      </p>
      <ol>
        <li><code>fracao em B: X%</code>, a porcentagem dos usuários que está em B, com 2 casas decimais;</li>
        <li>
          <code>z: Z</code>, em que z = (n_b/n − esperado) / √(esperado·(1 − esperado)/n), com 2 casas e o sinal de menos,
          se houver;
        </li>
        <li><code>p-valor: P</code>, o p-valor bilateral, com 6 casas;</li>
        <li>
          <code>SRM: investigar antes de ler o resultado</code>, se o p-valor é menor que 0,001, ou <code>sem SRM</code>.
        </li>
      </ol>
    `,
    setup: py`
      import math

      def phi(z):
          return 0.5 * (1 + math.erf(z / math.sqrt(2)))
    `,
    casos: [
      { setup: 'n_a, n_b, esperado = 50_166, 48_637, 0.5' },
      { setup: 'n_a, n_b, esperado = 10_040, 9_960, 0.5' },
      { setup: 'n_a, n_b, esperado = 90_500, 9_500, 0.1' },
      { setup: 'n_a, n_b, esperado = 10_200, 9_800, 0.5' },
    ],
    tolerancia: null,
    template: py`
      print(n_a, n_b, esperado)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'O p-valor bilateral soma as duas caudas: 2 * (1 - phi(abs(z))).',
    solucao: py`
      n = n_a + n_b
      z = (n_b / n - esperado) / math.sqrt(esperado * (1 - esperado) / n)
      p_valor = 2 * (1 - phi(abs(z)))
      print(f'fracao em B: {100 * n_b / n:.2f}%')
      print(f'z: {z:.2f}')
      print(f'p-valor: {p_valor:.6f}')
      print('SRM: investigar antes de ler o resultado' if p_valor < 0.001 else 'sem SRM')
    `,
  },
  {
    id: 'dep-04',
    titulo: 'Os portões da rampa',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem os limites <code>max_p99</code> e <code>z_max</code> e a lista <code>estagios</code>. Cada estágio é um
        dicionário com <code>'pct'</code> (a porcentagem do tráfego), <code>'erros_c'</code> e <code>'n_c'</code> (erros e
        requisições do candidato), <code>'erros_k'</code> e <code>'n_k'</code> (os do controle) e <code>'p99'</code> (a
        latência do candidato, em ms). O <code>math</code> está importado. Percorra os estágios em ordem:
      </p>
      <ol>
        <li>Se o p99 passa de <code>max_p99</code>, imprima <code>PCT%: rollback (latencia)</code> e pare.</li>
        <li>
          Se há controle (<code>n_k</code> &gt; 0), calcule z = (erros_c/n_c − erros_k/n_k) / √(p·(1 − p)·(1/n_c + 1/n_k)),
          em que p é a taxa de erro dos dois juntos, nesse estágio. Se z passa de <code>z_max</code>, imprima
          <code>PCT%: rollback (erros, z=Z)</code>, com 2 casas decimais, e pare.
        </li>
        <li>Se o estágio passou, imprima <code>PCT%: ok</code>. No primeiro caso, a primeira linha é <code>1%: ok</code>.</li>
        <li>Se todos passaram, termine com <code>completo</code>.</li>
      </ol>
    `,
    setup: 'import math',
    casos: [
      rampa([1, 1, 180, 90, 17820, 120], [5, 6, 900, 85, 17100, 122], [25, 45, 4500, 66, 13500, 125]),
      rampa([5, 4, 900, 86, 17100, 130], [50, 46, 9000, 44, 9000, 230], [100, 90, 18000, 0, 0, 120]),
      rampa([10, 9, 1800, 81, 16200, 140], [100, 88, 18000, 0, 0, 150]),
      rampa([10, 0, 1800, 110, 16200, 140], [100, 88, 18000, 0, 0, 200]),
    ],
    tolerancia: null,
    template: py`
      for e in estagios:
          print(e['pct'], e['p99'])  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Saia do for com break. Um else no próprio for só roda quando nenhum break aconteceu.',
    solucao: py`
      for e in estagios:
          if e['p99'] > max_p99:
              print(f"{e['pct']}%: rollback (latencia)")
              break
          if e['n_k'] > 0:
              p = (e['erros_c'] + e['erros_k']) / (e['n_c'] + e['n_k'])
              erro_padrao = math.sqrt(p * (1 - p) * (1 / e['n_c'] + 1 / e['n_k']))
              z = (e['erros_c'] / e['n_c'] - e['erros_k'] / e['n_k']) / erro_padrao
              if z > z_max:
                  print(f"{e['pct']}%: rollback (erros, z={z:.2f})")
                  break
          print(f"{e['pct']}%: ok")
      else:
          print('completo')
    `,
  },
  {
    id: 'dep-05',
    titulo: 'O relatório da sombra',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o novo modelo de aprovação rodou uma semana em sombra. O time quer um relatório de cinco
        linhas para decidir se ele segue para o canário.
      </p>
      <p>
        Já existem o limite <code>max_p99</code> e quatro listas, com uma posição por requisição: as decisões
        <code>atual</code> e <code>novo</code> (<code>'a'</code> aprova, <code>'n'</code> nega), a latência
        <code>ms_novo</code> e os <code>canais</code>. Onde o modelo novo levantou uma exceção, <code>novo</code> e
        <code>ms_novo</code> têm <code>None</code>. As outras requisições são as válidas. O <code>math</code> está importado.
        Imprima:
      </p>
      <ol>
        <li><code>excecoes: E de N</code>, contando todas as requisições;</li>
        <li><code>concordancia: C%</code>, a porcentagem das válidas com a mesma decisão, com 1 casa decimal;</li>
        <li>
          <code>p99 do novo: X ms</code>. Ordene as m latências válidas e pegue a da posição
          <code>math.ceil(0.99 * m) - 1</code>, contando de 0. Imprima o número como está na lista;
        </li>
        <li>
          <code>mais discordancia: CANAL (D%)</code>, o canal com a maior porcentagem de decisões diferentes entre as suas
          requisições válidas, com 1 casa. Um canal sem válidas não concorre. No empate, vale o primeiro em ordem alfabética;
        </li>
        <li>
          <code>pronto para o canario</code>, se não houve exceção e o p99 não passa de <code>max_p99</code>. Senão,
          <code>voltar ao time: MOTIVOS</code>. Os motivos são <code>excecoes</code> e <code>latencia</code>, só os que se
          aplicam; com os dois, escreva <code>excecoes; latencia</code>.
        </li>
      </ol>
    `,
    setup: 'import math',
    casos: [
      {
        setup: py`
          atual = ['a', 'a', 'n', 'a', 'n', 'a', 'a', 'n', 'a', 'a']
          novo = ['a', 'n', 'n', 'a', None, 'a', 'a', 'a', 'a', 'a']
          ms_novo = [30, 32, 35, 31, None, 140, 33, 29, 34, 36]
          canais = ['app', 'web', 'app', 'app', 'parceiro', 'web', 'app', 'web', 'app', 'app']
          max_p99 = 100
        `,
      },
      {
        setup: py`
          atual = ['a', 'n', 'a', 'a']
          novo = ['a', 'n', 'a', 'n']
          ms_novo = [20, 25, 22, 30]
          canais = ['web', 'web', 'app', 'app']
          max_p99 = 50
        `,
      },
      {
        setup: py`
          atual = ['a', 'n', 'a', 'a', 'n', 'n', 'a', 'a']
          novo = ['a', 'a', 'n', 'a', 'a', 'n', 'n', 'a']
          ms_novo = [20, 25, 22, 30, 21, 24, 23, 26]
          canais = ['web', 'web', 'loja', 'loja', 'parceiro', 'parceiro', 'app', 'app']
          max_p99 = 30
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for a, n, ms, canal in zip(atual, novo, ms_novo, canais):
          print(a, n, ms, canal)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Monte primeiro a lista dos índices válidos. As exceções são o que ficou fora dela, e a concordância, o p99 e os canais usam só esses índices.',
    solucao: py`
      validas = [i for i, decisao in enumerate(novo) if decisao is not None]
      excecoes = len(novo) - len(validas)
      print(f'excecoes: {excecoes} de {len(novo)}')

      iguais = sum(atual[i] == novo[i] for i in validas)
      print(f'concordancia: {100 * iguais / len(validas):.1f}%')

      latencias = sorted(ms_novo[i] for i in validas)
      p99 = latencias[math.ceil(0.99 * len(latencias)) - 1]
      print(f'p99 do novo: {p99} ms')

      discordancia = {}
      for canal in sorted({canais[i] for i in validas}):
          diferentes = [atual[i] != novo[i] for i in validas if canais[i] == canal]
          discordancia[canal] = sum(diferentes) / len(diferentes)
      pior = max(discordancia, key=discordancia.get)  # no empate, max fica com o primeiro
      print(f'mais discordancia: {pior} ({100 * discordancia[pior]:.1f}%)')

      motivos = []
      if excecoes:
          motivos.append('excecoes')
      if p99 > max_p99:
          motivos.append('latencia')
      print('voltar ao time: ' + '; '.join(motivos) if motivos else 'pronto para o canario')
    `,
  },
  {
    id: 'dep-06',
    titulo: 'Bandit ou A/B?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o time de recomendação tem algumas versões do modelo e discute se divide o tráfego em
        partes iguais ou se usa um bandit. Você vai pôr preço nas duas opções.
      </p>
      <p>
        Já existem <code>taxas</code>, a conversão real de cada versão (que só se saberia no fim), o número de usuários
        <code>n</code> e <code>trafego_bandit</code>, a fração que um bandit mandou a cada versão numa simulação. Uma divisão
        perde n × Σ fração × (melhor taxa − taxa) conversões, somando sobre as versões. A divisão fixa dá a fração 1/k a cada
        uma das k versões. Imprima:
      </p>
      <ol>
        <li><code>perdidas com divisao fixa: X</code>, com 1 casa decimal;</li>
        <li><code>perdidas com bandit: Y</code>, com 1 casa;</li>
        <li><code>economia: E conversoes</code>, em que E = X − Y, com 1 casa;</li>
        <li>
          <code>usuarios na pior versao: fixo F, bandit B</code>, com os dois números arredondados para inteiros por
          <code>round</code>. A pior versão é a de menor taxa; no empate, a primeira.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          taxas = [0.10, 0.105, 0.115]
          n = 60_000
          trafego_bandit = [0.039, 0.099, 0.862]
        `,
      },
      {
        setup: py`
          taxas = [0.05, 0.05]
          n = 10_000
          trafego_bandit = [0.5, 0.5]
        `,
      },
      {
        setup: py`
          taxas = [0.06, 0.04, 0.04]
          n = 10_000
          trafego_bandit = [0.8, 0.15, 0.05]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(taxas, n, trafego_bandit)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Uma função que recebe as frações serve às duas divisões. A pior versão é taxas.index(min(taxas)).',
    solucao: py`
      def perdidas(fracoes):
          return n * sum(fracao * (max(taxas) - taxa) for fracao, taxa in zip(fracoes, taxas))

      k = len(taxas)
      fixa = perdidas([1 / k] * k)
      bandit = perdidas(trafego_bandit)
      pior = taxas.index(min(taxas))
      print(f'perdidas com divisao fixa: {fixa:.1f}')
      print(f'perdidas com bandit: {bandit:.1f}')
      print(f'economia: {fixa - bandit:.1f} conversoes')
      print(f'usuarios na pior versao: fixo {round(n / k)}, bandit {round(n * trafego_bandit[pior])}')
    `,
  },
];
