/*
 * Supplies the topic's Python exercises, each with a statement, input cases, a starting template,
 * a hint and a reference solution. Nothing in Python runs here: the helpers build Python source as
 * text when the module loads, and the array at the end assembles it. In the variables mode a case
 * is a block of assignments written by `caso`, while in the stdin mode it is the raw input.
 * Because `caso` pastes values unquoted, a string is taken as a Python expression, so lists arrive
 * as text and '2.0' stays a float where the JavaScript number 2.0 would be written as 2.
 */
import type { Exercicio } from '../../../src/tipos';
import { exemplo, html, py } from '../../texto';

/**
 * Python preamble for esc-04, which must run before any case that calls `_candidatos`. The local
 * generator is seeded, so the same seed and base list give the same latencies on each run. The
 * lognormal factor has a median of 1, which makes `latencia` the typical value of the 40 samples,
 * with a longer tail on the slow side. One generator serves the whole list, so reordering the
 * models or changing 40 alters the later draws. The volumes give 160 million input and 4 million
 * output tokens a month: at prices 1.0 and 5.0 that is 160 + 20 = US$ 180.
 */
const TICKETS = py`
  import random

  def _candidatos(seed, base):
      rng = random.Random(seed)
      return [{'nome': nome, 'preco_entrada': entrada, 'preco_saida': saida, 'acuracia': acuracia,
               'latencias': [round(latencia * rng.lognormvariate(0, 0.25), 3) for _ in range(40)]}
              for nome, entrada, saida, acuracia, latencia in base]

  tokens_entrada = 800
  tokens_saida = 20
  volume_mes = 200_000
`;

/** Um caso em que cada nome recebe o seu valor, escrito em Python. */
const caso = (variaveis: Record<string, string | number>) => ({
  setup: Object.entries(variaveis)
    .map(([nome, valor]) => `${nome} = ${valor}\n`)
    .join(''),
});

/**
 * Returns the source of a Python dictionary for the `m` of esc-01; the keys must match those read
 * by its solution and named in its statement. `velocidade` must not be zero, since the solution
 * divides by it. The first case also supplies the sample lines in the statement: prices 3 and 15
 * with 2000 and 400 tokens give 0.006 + 0.006 = 0.012 dollars, input is 50% of that, and the
 * latency is 0.5 + 400 ÷ 90 = 4.94 s. Changing those numbers means rewriting the statement too.
 */
const modelo = (entrada: number, saida: number, ttft: number, velocidade: number) =>
  `{'preco_entrada': ${entrada}, 'preco_saida': ${saida}, 'ttft': ${ttft}, 'tokens_por_segundo': ${velocidade}}`;

/**
 * Returns a Python call, not data, so it works only after the `TICKETS` preamble. Prices are
 * fixed, and with its volumes the three models cost US$ 45, 180 and 900 a month, so 'grande'
 * exceeds the budget in each case that uses this helper. The two varying arguments decide the
 * rest: an accuracy of 0.86 fails a minimum of 0.9 and leaves 'medio', while 0.91 passes and lets
 * the cheaper 'pequeno' win. The p95 of this lognormal is about 1.5 times the base, so 1.1 s stays
 * near 1.7 s, under the SLA of 2.0, and 1.6 s goes to about 2.4 s.
 */
const candidatos = (semente: number, acuraciaDoPequeno: number, latenciaDoMedio: number) =>
  `_candidatos(${semente}, [('pequeno', 0.25, 1.25, ${acuraciaDoPequeno}, 0.8), ('medio', 1.0, 5.0, 0.93, ${latenciaDoMedio}), ('grande', 5.0, 25.0, 0.95, 2.2)])`;

/**
 * Spread into the esc-06 cases, so a change here alters all their answers and the sample lines in
 * the statement. The price is a string to reach Python as 6.0. In the first case the 22,250 daily
 * requests need 34 node-hours: 2400 in an hour fits exactly 2 nodes, 2600 needs 3, and the quiet
 * hours still use 1. That gives 34 × 6 × 22 = US$ 4488 against 5874 for the API. The last case
 * depends on this price for its tie: 288 × 0.5 × 20 and 24 × 6 × 20 are both 2880, and the API
 * wins ties.
 */
const NO_DE_GPU = { gpu_hora: '6.0', capacidade: 1200 };

/**
 * Used twice in esc-03, as the example in the statement and as the first case, so what the student
 * reads is exactly what is tested. It is the one case in this list with its output written out, so
 * a new print format in the solution requires editing this text as well. The rates fall below, on
 * and above the break-even of 0.004 ÷ 0.02 = 0.2. At 0.1 the cost is 0.004 + 0.9 × 0.02 = 0.022, a
 * 10% loss; at 0.2 it equals the large model alone; at 0.7 it is 0.01, half the price.
 */
const tresAceites = {
  stdin: '0.004 0.02 0\n0.1 0.2 0.7\n',
  esperado:
    'aceite=0.10: custo=0.02200 economia=-10.0%\naceite=0.20: custo=0.02000 economia=0.0%\naceite=0.70: custo=0.01000 economia=50.0%\nequilibrio: aceite=0.200\n',
};

/**
 * Many cases sit on a boundary that a near-correct answer misses, so keep those values when
 * editing. In esc-02, 'x' and 'y' are identical and both stay on the frontier, while 'caro' loses
 * to a cheaper model of equal quality. In esc-03, 0.25 + 0.25 over 0.5 gives exactly 1, which
 * still prints a break-even. In the last case of esc-04, 'lento' has a p95 of 2.0 and fails the
 * strict limit, 'no_limite' passes with exactly 0.90, and 'beta' beats 'gama' by name after equal
 * cost and accuracy. In esc-06, an hour with zero requests still pays for one node.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'esc-01',
    titulo: 'Custo e latência de uma requisição',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>O dicionário <code>m</code> tem <code>preco_entrada</code> e <code>preco_saida</code> (dólares por milhão de tokens), <code>ttft</code> (segundos) e <code>tokens_por_segundo</code>. Também existem <code>tokens_entrada</code>, <code>tokens_saida</code> e <code>requisicoes_mes</code>. Imprima quatro linhas, como estas do primeiro caso:</p>
      <ol>
        <li><code>custo por requisicao: US$ 0.012000</code>, com 6 casas;</li>
        <li><code>custo mensal: US$ 1200.00</code>, com 2 casas;</li>
        <li><code>latencia: 4.94 s</code>, o TTFT mais o tempo de gerar a saída, com 2 casas;</li>
        <li><code>entrada pesa 50% do custo</code>, arredondado, sem casas decimais.</li>
      </ol>
    `,
    setup: '',
    casos: [
      caso({ m: modelo(3, 15, 0.5, 90), tokens_entrada: 2000, tokens_saida: 400, requisicoes_mes: 100_000 }),
      caso({ m: modelo(1, 5, 0.3, 150), tokens_entrada: 800, tokens_saida: 5, requisicoes_mes: 500_000 }),
      caso({ m: modelo(5, 25, 0.9, 60), tokens_entrada: 1500, tokens_saida: 3000, requisicoes_mes: 2000 }),
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(m, tokens_entrada, tokens_saida, requisicoes_mes)
    `,
    dica: 'Calcule à parte o custo da entrada e o da saída: tokens × preço ÷ 1e6.',
    solucao: py`
      entrada = tokens_entrada * m['preco_entrada'] / 1e6
      saida = tokens_saida * m['preco_saida'] / 1e6
      custo = entrada + saida
      latencia = m['ttft'] + tokens_saida / m['tokens_por_segundo']
      print(f'custo por requisicao: US$ {custo:.6f}')
      print(f'custo mensal: US$ {custo * requisicoes_mes:.2f}')
      print(f'latencia: {latencia:.2f} s')
      print(f'entrada pesa {100 * entrada / custo:.0f}% do custo')
    `,
  },
  {
    id: 'esc-02',
    titulo: 'A fronteira de Pareto de uma tabela de modelos',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p><code>modelos</code> é uma lista de tuplas (nome, custo, qualidade), e <code>q_min</code> é a qualidade mínima. Um modelo domina outro se não custa mais, não tem qualidade menor e é estritamente melhor numa das duas coisas. Dois modelos idênticos não se dominam. Imprima três linhas, como estas do primeiro caso:</p>
      <ol>
        <li><code>fronteira: A, B, D, F</code>: os que ninguém domina, do mais barato ao mais caro (no empate, na ordem da lista);</li>
        <li><code>dominados: C, E</code>, na ordem da lista, ou <code>dominados: nenhum</code>;</li>
        <li><code>recomendado: D</code>: o primeiro da fronteira com qualidade de pelo menos <code>q_min</code>, ou <code>recomendado: nenhum atinge q_min</code>.</li>
      </ol>
    `,
    setup: '',
    casos: [
      caso({
        modelos:
          "[('A', 0.002, 70), ('B', 0.004, 78), ('C', 0.006, 74), ('D', 0.012, 88), ('E', 0.015, 85), ('F', 0.02, 92)]",
        q_min: 85,
      }),
      caso({ modelos: "[('w', 0.03, 95), ('x', 0.01, 90), ('y', 0.01, 90), ('z', 0.01, 80)]", q_min: 93 }),
      caso({ modelos: "[('rapido', 0.001, 60), ('medio', 0.005, 70)]", q_min: 75 }),
      caso({ modelos: "[('caro', 0.02, 90), ('barato', 0.01, 90), ('mini', 0.005, 70)]", q_min: 90 }),
      caso({ modelos: "[('solar', 0.01, 90), ('lunar', 0.01, 90), ('mini', 0.005, 70)]", q_min: 90 }),
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for modelo in modelos:
          print(modelo)
    `,
    dica: 'Escreva dominado(custo, qualidade) com um any sobre a lista. O sorted mantém a ordem dos empatados.',
    solucao: py`
      def dominado(custo, qualidade):
          return any(c <= custo and q >= qualidade and (c < custo or q > qualidade) for _, c, q in modelos)

      fronteira = sorted((m for m in modelos if not dominado(m[1], m[2])), key=lambda m: (m[1], -m[2]))
      dominados = [nome for nome, c, q in modelos if dominado(c, q)]
      print('fronteira:', ', '.join(nome for nome, _, _ in fronteira))
      print('dominados:', ', '.join(dominados) or 'nenhum')
      print('recomendado:', next((nome for nome, _, q in fronteira if q >= q_min), 'nenhum atinge q_min'))
    `,
  },
  {
    id: 'esc-03',
    titulo: 'Quando a cascata compensa',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>A primeira linha da entrada traz três custos por requisição: o do modelo pequeno, o do grande e o do verificador. A segunda traz taxas de aceite. O pequeno e o verificador rodam sempre; o grande, só quando a resposta é recusada. Imprima:</p>
      <ol>
        <li>para cada taxa a, na ordem, <code>aceite=A: custo=C economia=E%</code>, com 2, 5 e 1 casas. O custo é pequeno + verificador + (1 − a) × grande, e a economia é 100 × (1 − custo ÷ grande);</li>
        <li><code>equilibrio: aceite=X</code>, com 3 casas: a taxa em que a cascata custa o mesmo que só o grande. Se ela passar de 1, imprima <code>equilibrio: a cascata nunca compensa</code>.</li>
      </ol>
      ${exemplo(tresAceites)}
    `,
    setup: '',
    casos: [
      tresAceites,
      { stdin: '0.002 0.03 0.001\n0.5 0.8 0.95\n' },
      { stdin: '0.015 0.02 0.008\n0.9 1.0\n' },
      { stdin: '0.25 0.5 0.25\n0.5 1.0\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      linhas = sys.stdin.read().splitlines()
    `,
    dica: 'No equilíbrio, o que se poupa do grande, a × grande, paga o pequeno e o verificador.',
    solucao: py`
      pequeno, grande, verificador = map(float, input().split())
      for aceite in map(float, input().split()):
          custo = pequeno + verificador + (1 - aceite) * grande
          print(f'aceite={aceite:.2f}: custo={custo:.5f} economia={100 * (1 - custo / grande):.1f}%')

      equilibrio = (pequeno + verificador) / grande
      print(f'equilibrio: aceite={equilibrio:.3f}' if equilibrio <= 1 else 'equilibrio: a cascata nunca compensa')
    `,
  },
  {
    id: 'esc-04',
    titulo: 'O modelo do classificador de tickets',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p><strong>Contexto:</strong> o suporte recebe 200.000 tickets por mês, de 800 tokens de entrada e 20 de saída. O modelo que os classifica tem que cumprir três requisitos: acurácia, latência e orçamento. O time mediu 40 latências de cada candidato.</p>
      <p><code>candidatos</code> é uma lista de dicionários com <code>nome</code>, <code>preco_entrada</code> e <code>preco_saida</code> (dólares por milhão de tokens), <code>acuracia</code> e <code>latencias</code>. Também existem <code>tokens_entrada</code>, <code>tokens_saida</code>, <code>volume_mes</code> e <code>np</code>. Os requisitos, nesta ordem: <code>acuracia</code> (pelo menos <code>acuracia_min</code>), <code>p95</code> (por <code>np.percentile</code>, estritamente abaixo de <code>sla_p95</code>) e <code>custo</code> (o do mês, no máximo <code>orcamento</code>). Imprima:</p>
      <ol>
        <li>para cada candidato, <code>NOME: acuracia=0.90 p95=1.50s custo_mes=US$ 100.00 -> ok</code>, com 2 casas. Se ele falhar, troque o <code>ok</code> pelos requisitos descumpridos, na ordem acima: <code>reprovado (p95, custo)</code>;</li>
        <li><code>escolhido: NOME</code>, o aprovado mais barato (no empate, o de maior acurácia e, depois, a ordem alfabética), ou <code>nenhum candidato atende: relaxe um requisito</code>.</li>
      </ol>
    `,
    setup: `import numpy as np\n${TICKETS}`,
    casos: [
      caso({ candidatos: candidatos(1, 0.86, 1.1), acuracia_min: 0.9, sla_p95: '2.0', orcamento: 300 }),
      caso({ candidatos: candidatos(5, 0.91, 1.1), acuracia_min: 0.9, sla_p95: '2.0', orcamento: 300 }),
      caso({ candidatos: candidatos(3, 0.86, 1.6), acuracia_min: 0.92, sla_p95: '2.0', orcamento: 250 }),
      {
        setup: py`
          candidatos = [{'nome': nome, 'preco_entrada': 1.0, 'preco_saida': 5.0, 'acuracia': acuracia,
                         'latencias': [latencia] * 40}
                        for nome, acuracia, latencia in [('lento', 0.97, 2.0), ('no_limite', 0.90, 1.0),
                                                         ('gama', 0.95, 1.5), ('beta', 0.95, 1.5)]]
          acuracia_min, sla_p95, orcamento = 0.9, 2.0, 300
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for c in candidatos:
          print(c['nome'], c['acuracia'], c['latencias'][:5])
    `,
    dica: 'Guarde os aprovados como tuplas (custo, -acuracia, nome): o min delas já desempata.',
    solucao: py`
      aprovados = []
      for c in candidatos:
          nome, acuracia = c['nome'], c['acuracia']
          p95 = np.percentile(c['latencias'], 95)
          custo = volume_mes * (tokens_entrada * c['preco_entrada'] + tokens_saida * c['preco_saida']) / 1e6
          cumpre = {'acuracia': acuracia >= acuracia_min, 'p95': p95 < sla_p95, 'custo': custo <= orcamento}
          falhas = ', '.join(requisito for requisito, ok in cumpre.items() if not ok)
          veredito = f'reprovado ({falhas})' if falhas else 'ok'
          print(f'{nome}: acuracia={acuracia:.2f} p95={p95:.2f}s custo_mes=US$ {custo:.2f} -> {veredito}')
          if not falhas:
              aprovados.append((custo, -acuracia, nome))

      print(f'escolhido: {min(aprovados)[2]}' if aprovados else 'nenhum candidato atende: relaxe um requisito')
    `,
  },
  {
    id: 'esc-05',
    titulo: 'O cache do prompt compensa neste volume?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>Um prompt de sistema tem <code>prefixo</code> tokens, a <code>preco</code> dólares por milhão. No cache, ele vale por <code>ttl</code> segundos desde o último uso. Escrever custa <code>escrita</code> vezes o preço, e ler, <code>leitura</code> vezes. Com v pedidos por hora, chegando ao acaso, a fração de leituras é h = 1 − e<sup>−v ÷ 3600 × ttl</sup>; o resto são escritas. O <code>math</code> já está importado. Imprima:</p>
      <ol>
        <li>para cada v de <code>volumes</code>, escrito como está na lista, uma linha como <code>2 por hora: leituras 15.4%, com cache US$ 0.01288, sem US$ 0.01200 → não use</code>. Os custos são os do prefixo, por pedido, com 5 casas. Se com cache for mais barato, a linha termina em <code>→ use</code>;</li>
        <li><code>compensa a partir de 2.9 por hora</code>: o volume em que os dois custos se igualam, com 1 casa.</li>
      </ol>
    `,
    setup: 'import math',
    casos: [
      caso({ prefixo: 4000, preco: '3.0', ttl: 300, escrita: 1.25, leitura: 0.1, volumes: '[2, 10, 60]' }),
      caso({
        prefixo: 10_000,
        preco: '5.0',
        ttl: 3600,
        escrita: '2.0',
        leitura: 0.1,
        volumes: '[0.2, 1, 5]',
      }),
      caso({ prefixo: 2000, preco: '1.0', ttl: 300, escrita: 1.25, leitura: 0.1, volumes: '[1, 3, 4]' }),
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for v in volumes:
          print(v)
    `,
    dica: 'O equilíbrio é em h = (escrita − 1) ÷ (escrita − leitura); isolando v, fica −ln(1 − h) ÷ ttl × 3600.',
    solucao: py`
      sem = prefixo * preco / 1e6
      for v in volumes:
          h = 1 - math.exp(-v / 3600 * ttl)
          com = (h * leitura + (1 - h) * escrita) * sem
          conselho = 'use' if com < sem else 'não use'
          print(f'{v} por hora: leituras {h:.1%}, com cache US$ {com:.5f}, sem US$ {sem:.5f} → {conselho}')

      equilibrio = (escrita - 1) / (escrita - leitura)
      print(f'compensa a partir de {-math.log(1 - equilibrio) / ttl * 3600:.1f} por hora')
    `,
  },
  {
    id: 'esc-06',
    titulo: 'API ou GPU própria para o assistente interno',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p><strong>Contexto:</strong> o assistente interno da empresa usa uma API. Um modelo aberto passou no mesmo golden set e poderia rodar em nós de GPU, ligados e desligados de hora em hora. Qual sai mais barato?</p>
      <p><code>por_hora</code> traz os pedidos das 24 horas de um dia útil, e o mês tem <code>dias</code> dias úteis (ignore os outros). A API cobra <code>custo_api</code> por pedido. Um nó custa <code>gpu_hora</code> por hora e atende <code>capacidade</code> pedidos por hora. Cada hora usa um número inteiro de nós, no mínimo 1. O <code>math</code> já está importado. Imprima quatro linhas, como estas do primeiro caso:</p>
      <ol>
        <li><code>API: US$ 5874.00 por mês</code>;</li>
        <li><code>GPU: US$ 4488.00 por mês (34 nós-hora por dia)</code>;</li>
        <li><code>utilização da GPU: 54.5%</code>: os pedidos do dia sobre o que os nós ligados poderiam atender;</li>
        <li><code>mais barato: GPU</code> ou <code>mais barato: API</code> (no empate, a API).</li>
      </ol>
    `,
    setup: 'import math',
    casos: [
      caso({
        por_hora: '[50] * 7 + [600, 1500, 2200, 2400, 2300, 1800, 2400, 2600, 2300, 1700, 900] + [200] * 6',
        custo_api: 0.012,
        dias: 22,
        ...NO_DE_GPU,
      }),
      caso({
        por_hora: '[0, 20] + [10] * 6 + [300] * 10 + [10] * 6',
        custo_api: 0.004,
        dias: 22,
        ...NO_DE_GPU,
      }),
      caso({ por_hora: '[4000] * 24', custo_api: 0.012, dias: 20, ...NO_DE_GPU }),
      caso({ por_hora: '[12] * 24', custo_api: 0.5, dias: 20, ...NO_DE_GPU }),
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(sum(por_hora), custo_api, gpu_hora)
    `,
    dica: 'Os nós de uma hora são max(1, math.ceil(pedidos / capacidade)).',
    solucao: py`
      pedidos = sum(por_hora)
      nos_hora = sum(max(1, math.ceil(p / capacidade)) for p in por_hora)
      api = pedidos * dias * custo_api
      gpu = nos_hora * gpu_hora * dias
      print(f'API: US$ {api:.2f} por mês')
      print(f'GPU: US$ {gpu:.2f} por mês ({nos_hora} nós-hora por dia)')
      print(f'utilização da GPU: {pedidos / (nos_hora * capacidade):.1%}')
      print('mais barato:', 'GPU' if gpu < api else 'API')
    `,
  },
];
