/*
 * Holds the Python exercises on chains as data: each entry joins an HTML statement, the cases to
 * run, a starting template, a hint and a model solution. In the entries with modo 'variaveis',
 * each case is Python code that assigns the variables the solution reads without defining them, so
 * the shared setup and the case setup must come before the solution in one namespace. In the
 * 'stdin' entry, the case is the input text itself. Expected output is written by hand inside the
 * statement, for the first case, so a change to a first case or to a solution must be carried over
 * to that sample.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Setup of lc-01, whose solution wraps these three functions in steps, so their names and types
 * are part of the exercise. The value goes dict → list → dict → str. For 'O que é LCEL?',
 * modelo_falso gives '  Resposta curta para: O que é LCEL?  ' and parser strips the padding;
 * without those outer spaces, skipping strip would go unnoticed. modelo_falso reads mensagens[-1],
 * so the user message must stay last in the list, or the answer would quote the system prompt.
 * parser must return a str, because the optional fourth step is str.upper, which fails on a dict.
 */
const ETAPAS = py`
  def montar_prompt(d):
      return [{'role': 'system', 'content': 'Responda em uma frase.'},
              {'role': 'user', 'content': d['pergunta']}]

  def modelo_falso(mensagens):
      return {'role': 'assistant', 'content': '  Resposta curta para: ' + mensagens[-1]['content'] + '  '}

  def parser(msg):
      return msg['content'].strip()
`;

/**
 * Setup of lc-04. The list order is the order of the printed lines, and each name must be a key of
 * com, sem and pesos in each case, or the solution stops with a KeyError. 'falhas' stays out
 * because it is a list with no weight. The lower value wins, so a criterion where more is better
 * would score backwards. In the first case, com wins linhas and horas_trocar_provedor (1 + 1) and
 * sem wins dependencias and p95_ms (1 + 2), giving 2 × 3. The third case ends 2 × 2, and the
 * strict > in the solution then picks sem framework.
 */
const COMPARACAO = py`
  # O mesmo RAG, implementado duas vezes; os números foram medidos por quem o escreveu.
  CRITERIOS = ['linhas', 'dependencias', 'p95_ms', 'horas_trocar_provedor']
`;

/** As três crases que abrem e fecham um bloco de código em Markdown. */
const CERCA = '```';

/**
 * Used both as the sample and as the first case of lc-03, so the two can't drift apart; the
 * expected text beside the sample is handwritten and must follow any edit here. The header means
 * 1700 tokens per call, concurrency 10 and 2 s of latency. The double space, the missing question
 * mark, the capitals and the '?!' all reduce to one key, so four questions make 2 calls and 2
 * hits: 50.0% and 2 × 1700 = 3400 tokens. Both times are 2.0 s, since ⌈2 ÷ 10⌉ and ⌈4 ÷ 10⌉ are
 * each 1: here the cache saves tokens but no time.
 */
const PERGUNTAS_DO_FAQ =
  '1700 10 2\nQual o prazo de troca?\nqual o prazo  de troca\nTem frete grátis?\nQUAL O PRAZO DE TROCA?!\n';

/**
 * Many cases exist for one edge. In lc-02, true must fail as urgencia although Python counts bool
 * as an int, hence the type check; the for's else prints the failure only when no break happened.
 * In lc-05, 120 calls at 60 per minute with 0.5 s of latency leave no concurrency within the limit
 * (c=1 already asks for 120), so max falls back to the smallest, 1. In its first case c=10 asks
 * for exactly 300 and still fits, because the test is <=. In lc-06, a request nobody served is
 * None, which matches no provider and is counted apart.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'lc-01',
    titulo: 'Um mini-Runnable com o operador |',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Em Python, <code>a | b</code> chama <code>a.__or__(b)</code>. É só disso que uma cadeia precisa. Escreva duas classes:
      </p>
      <ul>
        <li>
          <code>Etapa(nome, fn)</code>, que guarda uma função. Uma etapa ligada a outra com <code>|</code> dá uma
          <code>Sequencia</code> das duas;
        </li>
        <li>
          <code>Sequencia</code>, que guarda as suas etapas na lista <code>etapas</code>. Ligada a uma etapa com
          <code>|</code>, dá uma <code>Sequencia</code> nova, com essa etapa no fim; a antiga não muda. O
          <code>invoke(x)</code> passa o valor pelas etapas, na ordem, e devolve o resultado. Para cada etapa, imprime dois
          espaços, o nome e os tipos que entraram e saíram, como no exemplo.
        </li>
      </ul>
      <p>
        Já existem as funções <code>montar_prompt</code>, <code>modelo_falso</code> e <code>parser</code>. Ligue-as, com os
        nomes <code>prompt</code>, <code>modelo</code> e <code>parser</code>. Se a variável <code>maiusculas</code> for
        verdadeira, acrescente <code>Etapa('maiusculas', str.upper)</code>.
      </p>
      <p>
        Para cada dicionário de <code>entradas</code>, imprima a pergunta, rode a cadeia e imprima o resultado. Na última linha,
        imprima o número de etapas. No primeiro caso, sai:
      </p>
      ${codigo(py`
        pergunta: O que é LCEL?
          prompt: dict → list
          modelo: list → dict
          parser: dict → str
        resultado: Resposta curta para: O que é LCEL?
        etapas: 3
      `)}
    `,
    setup: ETAPAS,
    casos: [
      {
        setup: py`
          entradas = [{'pergunta': 'O que é LCEL?'}]
          maiusculas = False
        `,
      },
      {
        setup: py`
          entradas = [{'pergunta': 'Qual o prazo de troca?'}, {'pergunta': 'Tem frete grátis?'}]
          maiusculas = True
        `,
      },
      {
        setup: py`
          entradas = [{'pergunta': 'Como cancelo?'}]
          maiusculas = True
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # As três funções, chamadas à mão. Troque isto por uma cadeia montada com |
      # A seta, para copiar: →
      for entrada in entradas:
          print(parser(modelo_falso(montar_prompt(entrada))))
    `,
    dica: 'type(x).__name__ dá o nome do tipo. self.etapas + [outra] cria uma lista nova; append mudaria a sequência antiga.',
    solucao: py`
      class Etapa:
          def __init__(self, nome, fn):
              self.nome, self.fn = nome, fn

          def __or__(self, outra):
              return Sequencia([self, outra])

      class Sequencia:
          def __init__(self, etapas):
              self.etapas = etapas

          def __or__(self, outra):
              return Sequencia(self.etapas + [outra])

          def invoke(self, x):
              for etapa in self.etapas:
                  saida = etapa.fn(x)
                  print(f'  {etapa.nome}: {type(x).__name__} → {type(saida).__name__}')
                  x = saida
              return x

      cadeia = Etapa('prompt', montar_prompt) | Etapa('modelo', modelo_falso) | Etapa('parser', parser)
      if maiusculas:
          cadeia = cadeia | Etapa('maiusculas', str.upper)

      for entrada in entradas:
          print('pergunta:', entrada['pergunta'])
          resultado = cadeia.invoke(entrada)
          print('resultado:', resultado)
      print('etapas:', len(cadeia.etapas))
    `,
  },
  {
    id: 'lc-02',
    titulo: 'Um parser que tenta de novo',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>respostas</code> traz o texto que o modelo devolve a cada tentativa. Leia uma por vez, no máximo
        <code>max_tentativas</code>, e pare na primeira válida. Cada uma que você lê é uma chamada ao modelo.
      </p>
      <p>
        Primeiro, tire os espaços das pontas. Se o texto começa com três crases (<code>${CERCA}</code>), é um bloco de código:
        descarte a primeira linha e, se houver outras três crases, tudo das últimas em diante. Depois valide, nesta ordem, e
        pare no primeiro erro:
      </p>
      <ol>
        <li><code>não é JSON</code>, se <code>json.loads</code> falha;</li>
        <li><code>não é objeto</code>, se o valor não é um dicionário;</li>
        <li><code>falta categoria</code> ou <code>falta urgencia</code>;</li>
        <li>
          <code>categoria inválida: &lt;valor&gt;</code>, se ela não é <code>app</code>, <code>cobranca</code>,
          <code>tarifa</code> nem <code>outros</code>;
        </li>
        <li><code>urgencia deve ser inteiro de 1 a 5</code>. Um booleano não vale como inteiro.</li>
      </ol>
      <p>
        Imprima uma linha por tentativa, com o erro ou com <code>ok</code> e o objeto, escrito por
        <code>json.dumps(objeto, sort_keys=True, ensure_ascii=False)</code>. Se nenhuma passar, imprima
        <code>falhou: enviar para a fila de revisão</code>. A última linha conta as chamadas. No primeiro caso, sai:
      </p>
      ${codigo(py`
        tentativa 1: não é JSON
        tentativa 2: urgencia deve ser inteiro de 1 a 5
        tentativa 3: ok {"categoria": "app", "urgencia": 4}
        chamadas ao modelo: 3
      `)}
    `,
    setup: 'import json',
    casos: [
      {
        setup: py`
          respostas = [
              'Claro! Aqui está: {"categoria": "app"}',
              '${CERCA}json\n{"categoria": "app", "urgencia": true}\n${CERCA}',
              '{"categoria": "app", "urgencia": 4}',
          ]
          max_tentativas = 3
        `,
      },
      {
        setup: py`
          respostas = ['{"categoria": "fatura", "urgencia": 9}', '[1, 2]', '{"categoria": "app", "urgencia": 2}']
          max_tentativas = 2
        `,
      },
      {
        setup: py`
          respostas = [
              '  ${CERCA}\n{"urgencia": 5, "categoria": "cobranca"}\n${CERCA}\nEspero ter ajudado!',
              '{"categoria": "outros", "urgencia": 1}',
          ]
          max_tentativas = 3
        `,
      },
      {
        setup: py`
          respostas = ['{"urgencia": 2}', '{"categoria": "app"}', '{"categoria": "app", "urgencia": 0}',
                       '{"categoria": "tarifa", "urgencia": 6}']
          max_tentativas = 4
        `,
      },
    ],
    tolerancia: null,
    template: py`
      CATEGORIAS = ['app', 'cobranca', 'tarifa', 'outros']

      # só para ver os dados: apague antes de enviar
      for texto in respostas:
          print(repr(texto))
    `,
    dica: `texto.partition('\\n')[2] é o que vem depois da primeira linha, e texto.rsplit('${CERCA}', 1)[0], o que vem antes das últimas crases. type(v) is int deixa os booleanos de fora.`,
    solucao: py`
      CATEGORIAS = ['app', 'cobranca', 'tarifa', 'outros']
      CERCA = '${CERCA}'

      def limpar(texto):
          texto = texto.strip()
          if texto.startswith(CERCA):
              texto = texto.partition('\n')[2].rsplit(CERCA, 1)[0].strip()
          return texto

      def ler(texto):
          """O objeto, se ele é válido; se não, levanta um ValueError com o motivo."""
          try:
              objeto = json.loads(limpar(texto))
          except json.JSONDecodeError:
              raise ValueError('não é JSON') from None
          if not isinstance(objeto, dict):
              raise ValueError('não é objeto')
          for campo in ('categoria', 'urgencia'):
              if campo not in objeto:
                  raise ValueError(f'falta {campo}')
          if objeto['categoria'] not in CATEGORIAS:
              raise ValueError(f"categoria inválida: {objeto['categoria']}")
          if type(objeto['urgencia']) is not int or not 1 <= objeto['urgencia'] <= 5:
              raise ValueError('urgencia deve ser inteiro de 1 a 5')
          return objeto

      chamadas = 0
      for texto in respostas[:max_tentativas]:
          chamadas += 1
          try:
              objeto = ler(texto)
          except ValueError as erro:
              print(f'tentativa {chamadas}: {erro}')
          else:
              print(f'tentativa {chamadas}: ok {json.dumps(objeto, sort_keys=True, ensure_ascii=False)}')
              break
      else:
          print('falhou: enviar para a fila de revisão')
      print('chamadas ao modelo:', chamadas)
    `,
  },
  {
    id: 'lc-03',
    titulo: 'Batch com cache de perguntas repetidas',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha traz os tokens gastos por chamada (inteiro), a concorrência (inteiro) e a latência de uma chamada, em
        segundos (real). Depois vem uma pergunta por linha. Ignore as linhas em branco.
      </p>
      <p>
        Normalize cada pergunta: minúsculas, um só espaço entre as palavras, nenhum nas pontas e, por último, nenhum
        <code>?</code>, <code>!</code> ou <code>.</code> no fim (eles vêm sempre colados à última palavra). Se essa forma já
        apareceu, a pergunta sai do <code>cache</code>; se não, é uma <code>chamada</code>. Imprima uma linha por pergunta,
        numerada a partir de 1, e três de resumo:
      </p>
      <ul>
        <li>as chamadas, os acertos do cache e a porcentagem de acertos entre todas as perguntas;</li>
        <li>os tokens economizados: acertos × tokens por chamada;</li>
        <li>
          o tempo, ⌈chamadas ÷ concorrência⌉ × latência, em que ⌈ ⌉ arredonda para cima, e o tempo que seria se toda pergunta
          fosse uma chamada.
        </li>
      </ul>
      <p>A porcentagem e os tempos têm 1 casa decimal.</p>
      ${exemplo({
        stdin: PERGUNTAS_DO_FAQ,
        esperado: py`
          1: chamada · qual o prazo de troca
          2: cache · qual o prazo de troca
          3: chamada · tem frete grátis
          4: cache · qual o prazo de troca
          chamadas: 2, do cache: 2, acerto: 50.0%
          tokens economizados: 3400
          tempo em batch: 2.0 s (sem cache: 2.0 s)
        `,
      })}
    `,
    setup: '',
    casos: [
      { stdin: PERGUNTAS_DO_FAQ },
      {
        stdin:
          '1500 2 1.5\nComo cancelo?\nComo pago o boleto?\n\nComo cancelo.\nComo cancelo\nOnde fica a loja?\n',
      },
      { stdin: '800 4 3\nOi\n' },
    ],
    tolerancia: null,
    template: py`
      import math
      import sys

      cabecalho, *linhas = sys.stdin.read().splitlines()
      print(cabecalho, linhas)  # só para ver os dados: apague antes de enviar
      # O separador, para copiar: ·
    `,
    dica: "' '.join(linha.lower().split()) arruma letras e espaços, e rstrip('?!.') tira a pontuação do fim. O cache pode ser um set; math.ceil arredonda para cima.",
    solucao: py`
      import math
      import sys

      cabecalho, *linhas = sys.stdin.read().splitlines()
      tokens, concorrencia, latencia = cabecalho.split()
      tokens, concorrencia, latencia = int(tokens), int(concorrencia), float(latencia)
      perguntas = [' '.join(linha.lower().split()).rstrip('?!.') for linha in linhas if linha.strip()]

      cache = set()
      for n, pergunta in enumerate(perguntas, 1):
          tipo = 'cache' if pergunta in cache else 'chamada'
          cache.add(pergunta)
          print(f'{n}: {tipo} · {pergunta}')

      def tempo(chamadas):
          return math.ceil(chamadas / concorrencia) * latencia

      chamadas = len(cache)
      acertos = len(perguntas) - chamadas
      print(f'chamadas: {chamadas}, do cache: {acertos}, acerto: {acertos / len(perguntas):.1%}')
      print('tokens economizados:', acertos * tokens)
      print(f'tempo em batch: {tempo(chamadas):.1f} s (sem cache: {tempo(len(perguntas)):.1f} s)')
    `,
  },
  {
    id: 'lc-04',
    titulo: 'Com ou sem framework? Decida com números',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> sua equipe escreveu o mesmo RAG duas vezes, com o framework e só com o SDK do provedor, e vai
        manter um. Os dicionários <code>com</code> e <code>sem</code> têm um valor para cada nome de <code>CRITERIOS</code> e,
        em <code>'falhas'</code>, a lista dos pontos de falha conhecidos. <code>pesos</code> dá o peso de cada critério.
      </p>
      <ol>
        <li>
          Para cada critério, na ordem, o menor valor ganha o peso. Se os valores são iguais, ninguém pontua, e a linha termina
          em <code>→ empate</code>.
        </li>
        <li>
          Liste as falhas que só uma das versões tem, na ordem da lista dela e separadas por vírgula e espaço, ou
          <code>nenhuma</code>.
        </li>
        <li>
          Imprima o placar e a decisão, <code>com framework</code> ou <code>sem framework</code>. No empate, fica a mais
          simples: sem framework.
        </li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo(py`
        linhas: com 60, sem 140 → com framework (+1)
        dependencias: com 14, sem 3 → sem framework (+1)
        p95_ms: com 2300, sem 2100 → sem framework (+2)
        horas_trocar_provedor: com 1, sem 16 → com framework (+1)
        falhas só com framework: versão do pacote quebra a cadeia, prompt escondido pela abstração
        falhas só sem framework: retentativa feita à mão com defeito
        placar: com framework 2 × 3 sem framework
        decisão: sem framework
      `)}
    `,
    setup: COMPARACAO,
    casos: [
      {
        setup: py`
          com = {'linhas': 60, 'dependencias': 14, 'p95_ms': 2300, 'horas_trocar_provedor': 1,
                 'falhas': ['versão do pacote quebra a cadeia', 'prompt escondido pela abstração', 'timeout do provedor']}
          sem = {'linhas': 140, 'dependencias': 3, 'p95_ms': 2100, 'horas_trocar_provedor': 16,
                 'falhas': ['timeout do provedor', 'retentativa feita à mão com defeito']}
          pesos = {'linhas': 1, 'dependencias': 1, 'p95_ms': 2, 'horas_trocar_provedor': 1}
        `,
      },
      {
        setup: py`
          com = {'linhas': 80, 'dependencias': 12, 'p95_ms': 2500, 'horas_trocar_provedor': 1,
                 'falhas': ['versão do pacote quebra a cadeia']}
          sem = {'linhas': 300, 'dependencias': 4, 'p95_ms': 2500, 'horas_trocar_provedor': 40,
                 'falhas': ['um cliente diferente por provedor', 'retentativa feita à mão com defeito']}
          pesos = {'linhas': 2, 'dependencias': 1, 'p95_ms': 1, 'horas_trocar_provedor': 3}
        `,
      },
      {
        setup: py`
          com = {'linhas': 50, 'dependencias': 10, 'p95_ms': 2000, 'horas_trocar_provedor': 2, 'falhas': []}
          sem = {'linhas': 90, 'dependencias': 2, 'p95_ms': 1900, 'horas_trocar_provedor': 8, 'falhas': []}
          pesos = {'linhas': 1, 'dependencias': 1, 'p95_ms': 1, 'horas_trocar_provedor': 1}
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # Os símbolos, para copiar: → ×
      # só para ver os dados: apague antes de enviar
      for criterio in CRITERIOS:
          print(criterio, com[criterio], sem[criterio], pesos[criterio])
    `,
    dica: "Uma diferença de conjuntos perde a ordem: filtre a lista. ', '.join(lista) or 'nenhuma' resolve a lista vazia.",
    solucao: py`
      pontos = {'com': 0, 'sem': 0}
      for criterio in CRITERIOS:
          a, b = com[criterio], sem[criterio]
          if a == b:
              resultado = 'empate'
          else:
              vencedor = 'com' if a < b else 'sem'
              pontos[vencedor] += pesos[criterio]
              resultado = f'{vencedor} framework (+{pesos[criterio]})'
          print(f'{criterio}: com {a}, sem {b} → {resultado}')

      def exclusivas(versao, outra):
          return ', '.join(f for f in versao['falhas'] if f not in outra['falhas']) or 'nenhuma'

      print('falhas só com framework:', exclusivas(com, sem))
      print('falhas só sem framework:', exclusivas(sem, com))
      print(f"placar: com framework {pontos['com']} × {pontos['sem']} sem framework")
      print('decisão:', 'com framework' if pontos['com'] > pontos['sem'] else 'sem framework')
    `,
  },
  {
    id: 'lc-05',
    titulo: 'Quanta concorrência o limite do provedor aguenta',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Você tem <code>n</code> chamadas de <code>latencia</code> segundos cada, e o provedor aceita <code>rpm</code> por
        minuto. Para cada concorrência c da lista <code>concorrencias</code>, na ordem:
      </p>
      <ul>
        <li>
          estime o tempo do lote pelo maior de dois valores: ⌈n ÷ c⌉ × latência, em que ⌈ ⌉ arredonda para cima, e o piso que o
          limite impõe, n ÷ rpm × 60. Imprima-o com 1 casa decimal;
        </li>
        <li>
          se o ritmo pedido, c ÷ latência × 60 chamadas por minuto, passa de <code>rpm</code>, acrescente o aviso do exemplo. Um
          ritmo igual ao limite não passa dele.
        </li>
      </ul>
      <p>
        A concorrência ideal é a maior da lista que não passa do limite. Se todas passam, é a menor. No primeiro caso, sai:
      </p>
      ${codigo(py`
        c=1: 2000.0 s
        c=5: 400.0 s
        c=10: 200.0 s
        c=20: 200.0 s (acima do limite: 429)
        c=50: 200.0 s (acima do limite: 429)
        concorrência ideal: 10
      `)}
    `,
    setup: '',
    casos: [
      { setup: 'n, latencia, rpm = 1000, 2.0, 300\nconcorrencias = [1, 5, 10, 20, 50]' },
      { setup: 'n, latencia, rpm = 120, 0.5, 60\nconcorrencias = [1, 2, 4]' },
      { setup: 'n, latencia, rpm = 4999, 4.0, 3000\nconcorrencias = [10, 50, 100, 300]' },
    ],
    tolerancia: null,
    template: py`
      import math

      print(n, latencia, rpm, concorrencias)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Guarde as concorrências que cabem no limite. max(lista, default=outro) devolve outro quando a lista está vazia.',
    solucao: py`
      import math

      piso = n / rpm * 60
      cabem = [c for c in concorrencias if c / latencia * 60 <= rpm]
      for c in concorrencias:
          tempo = max(math.ceil(n / c) * latencia, piso)
          aviso = '' if c in cabem else ' (acima do limite: 429)'
          print(f'c={c}: {tempo:.1f} s{aviso}')
      print('concorrência ideal:', max(cabem, default=min(concorrencias)))
    `,
  },
  {
    id: 'lc-06',
    titulo: 'Modelo reserva: a disponibilidade da cadeia',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> com <code>with_fallbacks</code>, um pedido que falha no modelo principal passa aos reservas,
        um por vez. Antes de contratá-los, sua equipe mandou os pedidos de um dia a todos os provedores. O dicionário
        <code>log</code> dá, para cada provedor, uma lista com o <code>'ok'</code> ou o <code>'erro'</code> de cada pedido. A
        lista <code>ordem</code> vai do principal ao último reserva.
      </p>
      <ol>
        <li>
          Só com o primeiro da ordem, depois com os dois primeiros, e assim por diante: imprima os nomes e a porcentagem dos
          pedidos que pelo menos um deles atendeu, com 1 casa decimal.
        </li>
        <li>
          Com a ordem inteira, cada pedido fica com o primeiro provedor que deu <code>'ok'</code>. Imprima quantos ficaram com
          cada um, na ordem, mesmo que sejam 0.
        </li>
        <li>Imprima quantos pedidos ninguém atendeu.</li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo(py`
        principal: 50.0%
        principal + reserva: 75.0%
        principal + reserva + local: 87.5%
        quem atendeu: principal 4 | reserva 2 | local 1
        sem resposta: 1
      `)}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          log = {
              'principal': ['ok', 'erro', 'ok', 'erro', 'erro', 'ok', 'erro', 'ok'],
              'reserva':   ['ok', 'ok', 'erro', 'erro', 'ok', 'ok', 'erro', 'ok'],
              'local':     ['ok', 'ok', 'ok', 'ok', 'erro', 'ok', 'erro', 'erro'],
          }
          ordem = ['principal', 'reserva', 'local']
        `,
      },
      {
        setup: py`
          log = {'a': ['ok', 'ok'], 'b': ['erro', 'erro']}
          ordem = ['a', 'b']
        `,
      },
      {
        setup: py`
          log = {'a': ['erro', 'erro', 'ok'], 'b': ['erro', 'ok', 'ok']}
          ordem = ['b', 'a']
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for provedor in ordem:
          print(provedor, log[provedor])
    `,
    dica: "Descubra primeiro quem atende cada pedido i: next((p for p in ordem if log[p][i] == 'ok'), None). O resto são contagens nessa lista.",
    solucao: py`
      total = len(log[ordem[0]])
      quem = [next((p for p in ordem if log[p][i] == 'ok'), None) for i in range(total)]

      for k in range(1, len(ordem) + 1):
          atendidos = sum(p in ordem[:k] for p in quem)
          print(f"{' + '.join(ordem[:k])}: {atendidos / total:.1%}")
      print('quem atendeu:', ' | '.join(f'{p} {quem.count(p)}' for p in ordem))
      print('sem resposta:', quem.count(None))
    `,
  },
];
