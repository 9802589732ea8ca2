/*
 * Defines a set of Python exercises on traces, latency, cost and error budgets as plain data: a
 * statement, test cases, a starter template, a hint and a reference solution for each. Input
 * reaches a solution in two layers. The exercise's setup brings imports and helper functions, then
 * a case's setup assigns the variables that the solution reads, so the helpers have to exist
 * before a case calls _traces or _lat. The stdin exercise reads text from its cases instead.
 * Variable names and printed formats are repeated across statement, cases, template, hint and
 * solution, so a change to one must be carried to the others.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * Prelude of obs-04. One seeded generator feeds every draw, so reordering the draws or editing a
 * list changes the traces of its cases. An email and a CPF are drawn even when the question has no
 * placeholder, and a random score even when None wins. The CPF pattern takes the dotted form or 11
 * bare digits, so the same question with 123.456.789-00 or 11122233344 masks to one text. With
 * eight question templates, a dataset has at most eight distinct masked entries. The regex
 * backslashes must reach Python intact: as an ordinary JavaScript escape, \b would become a
 * backspace.
 */
const TRACES = py`
  import random

  def mascarar(texto):
      import re
      texto = re.sub(r'[\w.+-]+@[\w-]+(?:\.[\w-]+)+', '[EMAIL]', texto)
      return re.sub(r'\b(?:\d{3}\.\d{3}\.\d{3}-\d{2}|\d{11})\b', '[CPF]', texto)

  _PERGUNTAS = [
      'meu pedido não chegou, email {email}',
      'quero trocar o tamanho do tênis',
      'o cupom PRIMEIRA não funciona',
      'cancelem a compra do CPF {cpf}',
      'qual o prazo de entrega para o interior?',
      'paguei no pix e o pedido segue pendente, {email}',
      'como emitir a segunda via da nota fiscal?',
      'o produto veio com defeito, CPF {cpf}',
  ]
  _EMAILS = ['ana.souza@example.com', 'bruno@example.org', 'carla_lima@example.net']
  _CPFS = ['123.456.789-00', '987.654.321-11', '11122233344']

  def _traces(seed, n):
      r = random.Random(seed)
      traces = []
      for i in range(n):
          entrada = r.choice(_PERGUNTAS).format(email=r.choice(_EMAILS), cpf=r.choice(_CPFS))
          custo = round(r.uniform(0.002, 0.02), 5)
          feedback = r.choice([1, 1, 0, None])
          nota = r.choice([None, round(r.random(), 2)])
          traces.append({'id': f't{i + 1:02d}', 'entrada': entrada, 'custo': custo,
                         'feedback': feedback, 'nota': nota})
      return traces
`;

/**
 * Prelude of obs-02, spliced into its setup after the numpy import. Each latency is base times a
 * log-normal factor with median 1, so base is the expected median, and sigma widens the tail. A
 * share lentas of the values is multiplied by 4: with 300 values and 0.08, about 24 are slow, and
 * a typical 1.6 s becomes 6.4 s, beyond the 4.0 limit. random() is drawn even when lentas is 0.0,
 * where the test never passes because the draw is at least 0. For one seed, changing lentas
 * therefore leaves the underlying values alone and only changes which are multiplied.
 */
const LATENCIAS = py`
  import random

  def _lat(seed, n, base, sigma, lentas=0.0):
      r = random.Random(seed)
      return [round(base * r.lognormvariate(0, sigma) * (4 if r.random() < lentas else 1), 3)
              for _ in range(n)]
`;

/**
 * Several cases pin down boundaries, so keep them when changing data. In obs-01, two 1.5 s steps
 * tie and max keeps the first, busca, at 50%. In obs-03, zeta and beta both cost 0.0045 per solved
 * ticket, and beta wins because the dictionary is filled in sorted order. In obs-05, a budget of
 * 3000 with 2950 errors leaves 50, or 0.1 days at about 983 a day, while 3050 has already
 * exhausted it. In obs-06, [19, 0, 1] has target 19, reached exactly in the first bucket, giving
 * 1.00 s. In Python strings here, keep the space in "US$ {", since "${" would start a JavaScript
 * interpolation.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'obs-01',
    titulo: 'Duração, gargalo e custo de um trace',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>observacoes</code> tem as etapas de um trace. Cada uma é um dicionário com <code>nome</code>,
        <code>inicio</code> e <code>fim</code> (segundos desde o começo da requisição) e <code>custo</code> (US$). Algumas
        rodam em paralelo, e a lista pode vir fora de ordem. A raiz não está nela: aqui, a duração real é só a das etapas.
        Imprima quatro linhas:
      </p>
      <ol>
        <li><code>duracao real: X s</code>: o maior fim menos o menor início, com 2 casas;</li>
        <li><code>soma das etapas: X s</code>: a soma das durações, com 2 casas;</li>
        <li>
          <code>gargalo: NOME (P% do tempo)</code>: a etapa mais demorada (no empate, a primeira da lista) e a duração dela
          em porcentagem da duração real, arredondada, sem casas;
        </li>
        <li><code>custo total: US$ X</code>: a soma dos custos, com 4 casas.</li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          observacoes = [
              {'nome': 'embedding', 'inicio': 0.1, 'fim': 0.3, 'custo': 0.0001},
              {'nome': 'busca_bm25', 'inicio': 0.3, 'fim': 0.7, 'custo': 0.0},
              {'nome': 'busca_vetorial', 'inicio': 0.3, 'fim': 0.9, 'custo': 0.0},
              {'nome': 'geracao', 'inicio': 0.9, 'fim': 2.9, 'custo': 0.012},
          ]
        `,
        esperado:
          'duracao real: 2.80 s\nsoma das etapas: 3.20 s\ngargalo: geracao (71% do tempo)\ncusto total: US$ 0.0121\n',
      },
      {
        setup: py`
          observacoes = [
              {'nome': 'planejar', 'inicio': 0.0, 'fim': 1.2, 'custo': 0.004},
              {'nome': 'ferramenta_pedido', 'inicio': 1.2, 'fim': 1.5, 'custo': 0.0},
              {'nome': 'responder', 'inicio': 1.5, 'fim': 3.6, 'custo': 0.009},
          ]
        `,
      },
      {
        setup: py`
          observacoes = [
              {'nome': 'resumo', 'inicio': 2.6, 'fim': 3.1, 'custo': 0.0032},
              {'nome': 'clima', 'inicio': 0.2, 'fim': 1.4, 'custo': 0.0},
              {'nome': 'agenda', 'inicio': 0.2, 'fim': 2.6, 'custo': 0.0},
              {'nome': 'email', 'inicio': 0.2, 'fim': 0.9, 'custo': 0.0},
          ]
        `,
      },
      {
        setup: py`
          observacoes = [
              {'nome': 'busca', 'inicio': 0.0, 'fim': 1.5, 'custo': 0.001},
              {'nome': 'geracao', 'inicio': 1.5, 'fim': 3.0, 'custo': 0.008},
          ]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for obs in observacoes:
          print(obs)
    `,
    dica: "max(observacoes, key=lambda o: o['fim'] - o['inicio']) dá a etapa mais demorada, e o formato :.0% escreve uma fração como porcentagem.",
    solucao: py`
      def duracao(obs):
          return obs['fim'] - obs['inicio']

      real = max(o['fim'] for o in observacoes) - min(o['inicio'] for o in observacoes)
      gargalo = max(observacoes, key=duracao)
      custo = sum(o['custo'] for o in observacoes)

      print(f'duracao real: {real:.2f} s')
      print(f'soma das etapas: {sum(map(duracao, observacoes)):.2f} s')
      print(f"gargalo: {gargalo['nome']} ({duracao(gargalo) / real:.0%} do tempo)")
      print(f'custo total: US$ {custo:.4f}')
    `,
  },
  {
    id: 'obs-02',
    titulo: 'A média esconde a cauda',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>latencias</code> tem os segundos de cada requisição de um dia, e <code>sla</code> é o limite prometido
        para o p95. O numpy já está importado como <code>np</code>; use <code>np.percentile</code> no modo padrão. Imprima
        cinco linhas:
      </p>
      <ol>
        <li><code>media: X s</code>, com 2 casas;</li>
        <li><code>p50: X s</code>, com 2 casas;</li>
        <li><code>p95: X s</code>, com 2 casas;</li>
        <li><code>acima do sla: P%</code>: a porcentagem das latências maiores que <code>sla</code>, com 1 casa;</li>
        <li>
          <code>p95 dentro do sla</code>, se o p95 for no máximo <code>sla</code>. Senão,
          <code>p95 estourou o sla em X s</code>, com o excesso em 2 casas.
        </li>
      </ol>
    `,
    setup: py`
      import numpy as np
      ${LATENCIAS}
    `,
    casos: [
      { setup: 'latencias = _lat(1, 300, 1.6, 0.3)\nsla = 4.0' },
      { setup: 'latencias = _lat(2, 300, 1.6, 0.3, lentas=0.08)\nsla = 4.0' },
      { setup: 'latencias = _lat(3, 120, 0.9, 0.5)\nsla = 2.0' },
      { setup: 'latencias = [1.0, 2.0, 2.0, 2.0]\nsla = 2.0' },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(len(latencias), 'latencias:', latencias[:8], '...')
      print('sla:', sla)
    `,
    dica: 'np.percentile recebe o percentil de 0 a 100. A média de np.array(latencias) > sla é a fração das que passam do limite.',
    solucao: py`
      tempos = np.array(latencias)
      p50, p95 = np.percentile(tempos, [50, 95])

      print(f'media: {tempos.mean():.2f} s')
      print(f'p50: {p50:.2f} s')
      print(f'p95: {p95:.2f} s')
      print(f'acima do sla: {np.mean(tempos > sla):.1%}')
      if p95 <= sla:
          print('p95 dentro do sla')
      else:
          print(f'p95 estourou o sla em {p95 - sla:.2f} s')
    `,
  },
  {
    id: 'obs-03',
    titulo: 'Custo por ticket resolvido de cada versão do prompt',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        O prompt mais barato por chamada pode ser o mais caro por problema resolvido. A primeira linha da entrada tem dois
        preços, <code>preco_entrada preco_saida</code>, em US$ por milhão de tokens (podem ter decimais). Cada uma das
        outras é um ticket: <code>versao;tokens_entrada;tokens_saida;resolvido</code>, com <code>resolvido</code> 1 ou 0.
      </p>
      <ol>
        <li>
          Some os custos de cada versão. O de um ticket é (tokens de entrada × preço de entrada + tokens de saída × preço de
          saída) ÷ 1.000.000.
        </li>
        <li>
          Para cada versão, em ordem alfabética, imprima
          <code>VERSAO: tickets=N resolvidos=R custo=US$ X por_resolvido=US$ Y</code>. X é o custo de todos os tickets dela,
          e Y é X ÷ R, os dois com 4 casas. Se R for zero, o último campo é <code>por_resolvido=sem resolucao</code>.
        </li>
        <li>
          Imprima <code>vence: VERSAO</code>, a de menor custo por ticket resolvido (no empate, a primeira em ordem
          alfabética), ou <code>vence: nenhuma</code>, se nenhuma resolveu nada.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        stdin: '3 15\nv1;2000;300;1\nv1;2010;300;0\nv1;2000;300;1\nv2;1500;200;1\nv2;1500;200;1\n',
        esperado:
          'v1: tickets=3 resolvidos=2 custo=US$ 0.0315 por_resolvido=US$ 0.0158\nv2: tickets=2 resolvidos=2 custo=US$ 0.0150 por_resolvido=US$ 0.0075\nvence: v2\n',
      },
      {
        stdin:
          '1 5\nlonga;3000;400;1\nlonga;3000;400;1\ncurta;900;150;0\ncurta;900;150;1\ncurta;900;150;0\ncurta;900;130;0\n',
      },
      { stdin: '2.0 8.0\nbeta;1200;100;0\nalfa;1000;100;0\nbeta;1300;90;0\n' },
      { stdin: '3 15\nzeta;1000;100;1\nbeta;1000;100;1\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      linhas = sys.stdin.read().strip().splitlines()

      # A primeira linha tem os preços; as outras, um ticket cada
    `,
    dica: 'Guarde num dicionário, por versão, os tickets, os resolvidos e o custo. O ticket não resolvido também custa: ele entra no numerador, mas não no denominador.',
    solucao: py`
      import sys

      linhas = sys.stdin.read().strip().splitlines()
      preco_entrada, preco_saida = map(float, linhas[0].split())

      versoes = {}
      for linha in linhas[1:]:
          versao, entrada, saida, resolvido = linha.split(';')
          v = versoes.setdefault(versao, {'tickets': 0, 'resolvidos': 0, 'custo': 0.0})
          v['tickets'] += 1
          v['resolvidos'] += int(resolvido)
          v['custo'] += (int(entrada) * preco_entrada + int(saida) * preco_saida) / 1e6

      por_resolvido = {}
      for versao, v in sorted(versoes.items()):
          if v['resolvidos']:
              por_resolvido[versao] = v['custo'] / v['resolvidos']
              ultimo = f'US$ {por_resolvido[versao]:.4f}'
          else:
              ultimo = 'sem resolucao'
          print(f"{versao}: tickets={v['tickets']} resolvidos={v['resolvidos']} "
                f"custo=US$ {v['custo']:.4f} por_resolvido={ultimo}")
      print('vence:', min(por_resolvido, key=por_resolvido.get, default='nenhuma'))
    `,
  },
  {
    id: 'obs-04',
    titulo: 'Um dataset de regressão a partir da produção',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> antes de trocar o prompt, a equipe quer testá-lo nas perguntas em que o atual foi mal.
        Elas estão nos traces, misturadas a e-mails e CPFs de clientes.
      </p>
      <p>
        A lista <code>traces</code> tem dicionários com <code>id</code>, <code>entrada</code>, <code>custo</code>,
        <code>feedback</code> (1 para 👍, 0 para 👎, <code>None</code> sem clique) e <code>nota</code> (de 0 a 1, dada por
        um juiz, ou <code>None</code>). A função <code>mascarar(texto)</code> troca os dados pessoais por
        <code>[EMAIL]</code> e <code>[CPF]</code>.
      </p>
      <ol>
        <li>
          Fique com os traces ruins: os de <code>feedback</code> 0 e os que têm nota menor que 0,5. Basta uma das duas
          coisas, e <code>None</code> não é sinal de nada.
        </li>
        <li>Ordene-os do mais caro para o mais barato. No empate, mantenha a ordem de <code>traces</code>.</li>
        <li>Nessa ordem, mascare cada entrada e descarte o trace se o texto mascarado já apareceu.</li>
        <li>
          Imprima <code>dataset: N casos (D duplicados descartados)</code> e, na mesma ordem, uma linha por caso, com o id,
          o custo em 5 casas e a entrada mascarada:
          ${codigo('t99 | US$ 0.01230 | cancelem a compra do CPF [CPF]')}
        </li>
      </ol>
      <p>Para pensar: por que mascarar antes de tirar os duplicados, e não depois?</p>
    `,
    setup: TRACES,
    casos: [
      { setup: 'traces = _traces(7, 18)' },
      { setup: 'traces = _traces(11, 25)' },
      { setup: "traces = _traces(4, 12)\ntraces[1]['nota'] = 0.0\ntraces[2]['nota'] = 0.5" },
      { setup: "traces = [{**t, 'custo': 0.01} for t in _traces(5, 20)]" },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for t in traces:
          print(t)
    `,
    dica: "Cuidado com not t['feedback'], que também vale para None: compare com == 0. Um dicionário com o texto mascarado como chave guarda só o primeiro de cada um, se você usar setdefault.",
    solucao: py`
      ruins = [t for t in traces
               if t['feedback'] == 0 or (t['nota'] is not None and t['nota'] < 0.5)]

      # Mascaradas, duas perguntas que só diferem no CPF viram o mesmo caso.
      casos = {}
      for t in sorted(ruins, key=lambda t: t['custo'], reverse=True):
          casos.setdefault(mascarar(t['entrada']), t)

      print(f'dataset: {len(casos)} casos ({len(ruins) - len(casos)} duplicados descartados)')
      for entrada, t in casos.items():
          print(f"{t['id']} | US$ {t['custo']:.5f} | {entrada}")
    `,
  },
  {
    id: 'obs-05',
    titulo: 'Quanto do orçamento de erro já foi',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <code>slo</code> é a fração das requisições que têm de sair sem erro em 30 dias. A lista <code>dias</code> tem um par
        (requisições, erros) para cada dia que já passou, em ordem. Chame de V a média de requisições por dia, em todos
        eles. O orçamento do mês é de (1 − <code>slo</code>) × V × 30 erros. O burn rate de um período é erros ÷ requisições
        ÷ (1 − <code>slo</code>), com as somas do período. Imprima:
      </p>
      <ol>
        <li><code>orcamento do mes usado: P%</code>: os erros até agora ÷ o orçamento, com 1 casa;</li>
        <li><code>burn rate do ultimo dia: B</code>, com 2 casas;</li>
        <li><code>burn rate dos ultimos 7 dias: B</code>, com 2 casas (se houver menos de 7, use todos);</li>
        <li>
          a previsão. Se o que resta do orçamento é zero ou menos, <code>o orcamento ja acabou</code>. Senão, ele dura D =
          resto ÷ (V × taxa de erro dos últimos 7 dias). Se D for maior que os dias que faltam para os 30,
          <code>o orcamento chega ao fim do mes</code>; senão, <code>o orcamento acaba em D dias</code>, com 1 casa.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          slo = 0.995
          dias = [(200000, 600), (210000, 640), (190000, 500), (205000, 2900),
                  (198000, 2400), (202000, 2100), (199000, 1900), (201000, 2000)]
        `,
      },
      {
        setup: py`
          slo = 0.999
          dias = [(50000, 20), (52000, 31), (48000, 25), (51000, 18), (49000, 22)]
        `,
      },
      {
        setup: py`
          slo = 0.99
          dias = [(10000, 900), (10000, 1100), (10000, 950)]
        `,
      },
      {
        setup: py`
          slo = 0.99
          dias = [(10000, 900), (10000, 1100), (10000, 1050)]
        `,
      },
      {
        setup: py`
          slo = 0.999
          dias = [(50000, 45), (52000, 50), (48000, 46), (51000, 47), (49000, 46)]
        `,
      },
      {
        setup: py`
          slo = 0.99
          dias = [(1000, 5), (9000, 180)]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print('slo:', slo)
      print('dias:', dias)
    `,
    dica: 'Escreva uma função que dá a taxa de erro de uma lista de dias. dias[-1:] é o último, e dias[-7:] funciona mesmo com menos de 7.',
    solucao: py`
      def taxa_de_erro(periodo):
          return sum(erros for _, erros in periodo) / sum(req for req, _ in periodo)

      tolerado = 1 - slo
      volume = sum(req for req, _ in dias) / len(dias)
      orcamento = tolerado * volume * 30
      gasto = sum(erros for _, erros in dias)
      taxa_da_semana = taxa_de_erro(dias[-7:])

      print(f'orcamento do mes usado: {gasto / orcamento:.1%}')
      print(f'burn rate do ultimo dia: {taxa_de_erro(dias[-1:]) / tolerado:.2f}')
      print(f'burn rate dos ultimos 7 dias: {taxa_da_semana / tolerado:.2f}')

      resto = orcamento - gasto
      erros_por_dia = volume * taxa_da_semana
      if resto <= 0:
          print('o orcamento ja acabou')
      elif resto > erros_por_dia * (30 - len(dias)):
          print('o orcamento chega ao fim do mes')
      else:
          print(f'o orcamento acaba em {resto / erros_por_dia:.1f} dias')
    `,
  },
  {
    id: 'obs-06',
    titulo: 'O p95 a partir de histogramas',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o sistema de métricas não guarda cada latência, só quantas caíram em cada faixa, minuto a
        minuto. O relatório tira a média dos p95 dos minutos, e você quer mostrar de quanto é o erro.
      </p>
      <p>
        A faixa i vai de <code>limites[i]</code> a <code>limites[i + 1]</code> segundos. A lista <code>minutos</code> tem um
        histograma por minuto: uma lista com a contagem de cada faixa.
      </p>
      <p>
        Escreva <code>p95(h)</code>. O alvo é 0,95 × a soma das contagens. Percorra as faixas, acumulando, e pare na
        primeira faixa não vazia em que o acumulado, contando com ela, alcança o alvo. Devolva limite inferior + (alvo −
        acumulado antes dela) ÷ contagem dela × largura dela. Depois imprima, com 2 casas nos segundos:
      </p>
      <ol>
        <li><code>requisicoes: N</code>, o total;</li>
        <li><code>p95 do total: X s</code>: o p95 da soma dos histogramas, faixa a faixa;</li>
        <li><code>media dos p95 por minuto: X s</code>, só entre os minutos com alguma requisição;</li>
        <li>
          <code>diferenca: +X s</code>: o p95 do total menos essa média, sem arredondá-los antes, e sempre com o sinal
          (<code>+</code> ou <code>-</code>).
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          limites = [0, 1, 2, 3, 4, 6, 10]
          minutos = [[1, 1, 0, 0, 0, 0], [0, 2, 1, 0, 0, 0], [5, 30, 25, 15, 10, 5],
                     [4, 28, 27, 16, 12, 6], [2, 0, 0, 0, 0, 0]]
        `,
      },
      {
        setup: py`
          limites = [0, 0.5, 1, 2, 5]
          minutos = [[10, 20, 15, 5], [0, 0, 0, 0], [12, 18, 16, 4]]
        `,
      },
      {
        setup: py`
          limites = [0, 2, 4, 8, 16]
          minutos = [[0, 0, 1, 0], [50, 30, 15, 5]]
        `,
      },
      {
        setup: py`
          limites = [0, 1, 2, 5]
          minutos = [[19, 0, 1], [0, 0, 0]]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      def p95(h):
          pass  # Ache a faixa em que cai o alvo e interpole dentro dela

      # só para ver os dados: apague antes de enviar
      print('limites:', limites)
      print('minutos:', minutos)
    `,
    dica: '[sum(faixa) for faixa in zip(*minutos)] soma os histogramas, e o formato :+.2f sempre escreve o sinal.',
    solucao: py`
      def p95(h):
          alvo = 0.95 * sum(h)
          antes = 0
          for contagem, de, ate in zip(h, limites, limites[1:]):
              if contagem and antes + contagem >= alvo:
                  return de + (alvo - antes) / contagem * (ate - de)
              antes += contagem

      total = [sum(faixa) for faixa in zip(*minutos)]
      por_minuto = [p95(h) for h in minutos if sum(h)]
      media = sum(por_minuto) / len(por_minuto)

      print(f'requisicoes: {sum(total)}')
      print(f'p95 do total: {p95(total):.2f} s')
      print(f'media dos p95 por minuto: {media:.2f} s')
      print(f'diferenca: {p95(total) - media:+.2f} s')
    `,
  },
];
