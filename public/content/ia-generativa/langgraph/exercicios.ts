/*
 * Builds the array of six graded exercises from Python source and HTML held in template strings;
 * nothing here runs that Python, it is assembled as text when the module loads. An exercise joins
 * a statement, a setup shared by its cases, the cases with their own variables, a starting
 * template, a hint and a solution. The variable names are the link between these parts: what a
 * setup defines is what the template and solution read, so a rename has to reach all of them and
 * the statement. Graph fragments and case builders come first because the array literal uses them
 * while it is being evaluated.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * Python nodes take the state and return just the fields they change, so a caller has to merge the
 * result before asking for the next node: the condition on classificar reads categoria, which that
 * node has just written. The log values are one-item lists because the reducer concatenates them.
 * The state must carry revisoes_min, read by direct indexing, while revisoes may be absent and
 * counts as 0. The responder and revisar nodes form a loop: with a refund request and revisoes_min
 * 1 the path is classificar, buscar_politica, responder, revisar, responder, END, five steps; each
 * extra required revision adds two.
 */
const GRAFO = py`
  def classificar(e):
      return {'categoria': 'reembolso' if 'reembolso' in e['pedido'] else 'duvida', 'log': ['classificar']}

  def buscar_politica(e):
      return {'politica': 'até 90 dias para defeito', 'log': ['buscar_politica']}

  def responder(e):
      return {'resposta': f"[{e['categoria']}] resposta pronta", 'log': ['responder']}

  def revisar(e):
      return {'revisoes': e.get('revisoes', 0) + 1, 'log': ['revisar']}

  NOS = {'classificar': classificar, 'buscar_politica': buscar_politica, 'responder': responder, 'revisar': revisar}
  ARESTAS = {'buscar_politica': 'responder', 'revisar': 'responder'}
  CONDICIONAIS = {
      'classificar': lambda e: 'buscar_politica' if e['categoria'] == 'reembolso' else 'responder',
      'responder': lambda e: 'revisar' if e.get('revisoes', 0) < e['revisoes_min'] else 'END',
  }
  REDUCERS = {'log': 'adicionar'}
`;

/**
 * Extends the graph with the two helpers that lg-03 hands to the student. In aplicar, dict()
 * copies the top level and the + builds a new list, so the state passed in stays unchanged and an
 * earlier checkpoint is not altered by a later step. It knows just the 'adicionar' reducer; a
 * field with any other reducer name would be replaced. Call proximo with the state that aplicar
 * returned, since the conditions read fresh fields; a node found in neither dictionary raises
 * KeyError. INICIAL finishes in five steps, so a failure before step 3 leaves two checkpoints and
 * resumes from number 2, at responder.
 */
const CHECKPOINT = py`
  import copy

  ${GRAFO}

  def aplicar(estado, atualizacao):
      novo = dict(estado)
      for campo, valor in atualizacao.items():
          novo[campo] = novo.get(campo, []) + valor if REDUCERS.get(campo) == 'adicionar' else valor
      return novo

  def proximo(no, estado):
      return CONDICIONAIS[no](estado) if no in CONDICIONAIS else ARESTAS[no]

  INICIAL = {'pedido': 'quero reembolso do pedido 4521', 'revisoes_min': 1, 'log': []}
`;

/**
 * Makes one lg-02 case. The request is pasted between single quotes in Python source, so it must
 * hold no apostrophe or backslash; revisoes is the minimum to reach, not a count already done. The
 * four calls cover the ways the loop can stop: (1, 10) reaches END in 5 steps; the opening-hours
 * question with (0, 2) reaches END exactly on the last allowed step, which must still print as
 * END; (5, 6) is cut inside the revision loop with responder next; the refund with (0, 2) stops
 * before responder has run, so the answer prints as a dash.
 */
const atendimento = (pedido: string, revisoes: number, limite: number) => ({
  setup: py`
    estado = {'pedido': '${pedido}', 'revisoes_min': ${revisoes}, 'log': []}
    max_passos = ${limite}
  `,
});

/**
 * Turns tuples into a Python list of dictionaries, one per line; inside brackets Python ignores
 * indentation, so the joined lines need no alignment. The texts go between single quotes and must
 * not contain one. decisoes is pasted as raw Python, hence True and False with capitals, and an id
 * left out of it means a pause, not a refusal. The cases aim at the limits: R3 is refused because
 * 12 days exceeds 7; Z, at 1200 with no decision, waits but still counts as passed through a
 * human; Y, at exactly 500 and 90 days, is approved automatically, so its False decision is never
 * consulted.
 */
const reembolsos = (
  pedidos: [id: string, valor: number, dias: number, motivo: string][],
  decisoes: string,
) => ({
  setup: py`
    pedidos = [
        ${pedidos.map(([id, valor, dias, motivo]) => `{'id': '${id}', 'valor': ${valor}, 'dias': ${dias}, 'motivo': '${motivo}'},`).join('\n')}
    ]
    decisoes = ${decisoes}
  `,
});

/**
 * Gives two lg-05 cases that differ in one variable, so the change in output comes from the
 * reducer alone. The argument is raw Python source: an empty set has to be written set(), because
 * {} would be a dictionary. Timing is the same in both: the middle step lasts as long as its
 * slowest node, max(0.3, 0.8, 1.5) = 1.5, giving 0.6 + 1.5 + 2.0 = 4.1 s in parallel against 5.2 s
 * in sequence. With set() the three writes to trechos in step 2 make one conflict, not three,
 * since conflicts are counted by field and step; with {'trechos'} there is none.
 */
const tresBuscas = (comReducer: string) => ({
  setup: py`
    passos = [['classificar'], ['buscar_faq', 'buscar_pedidos', 'buscar_manual'], ['responder']]
    latencias = {'classificar': 0.6, 'buscar_faq': 0.3, 'buscar_pedidos': 0.8, 'buscar_manual': 1.5, 'responder': 2.0}
    escritas = {'classificar': ['categoria'], 'buscar_faq': ['trechos'], 'buscar_pedidos': ['trechos'],
                'buscar_manual': ['trechos'], 'responder': ['resposta']}
    com_reducer = ${comReducer}
  `,
});

/**
 * The last three arguments are raw Python: tamanhos must hold exactly three comma-separated values
 * to unpack, janelas is a list and fatos a list of pairs. Windows must be above 0, because
 * historico[-0:] would return the whole history. For 30 turns of 500, 60, 150, the full history
 * costs 30 × 560 + 210 × (0 + … + 29) = 108150. A fact told in turn 3 and asked in 18 needs a
 * window of 30. The other calls test edges: (6, 8) needs exactly 4, and a window of 30 over 12
 * turns costs the same as the full history, so completo wins by being first.
 */
const conversa = (turnos: number, tamanhos: string, janelas: string, fatos: string) => ({
  setup: py`
    turnos = ${turnos}
    SIS, U, A = ${tamanhos}
    janelas = ${janelas}
    fatos = ${fatos}
  `,
});

/**
 * Sample outputs in the statements are typed by hand and mirror the first case, so changing that
 * case's data means updating them too. In lg-01 the solution rebuilds the id list for every
 * message, which lets a repeated id in the same update replace the one just added. The lg-03 cases
 * use the string 'None' because it is pasted into Python, where a JavaScript null would be an
 * undefined name; comparing a step number with None never matches, so that run reaches END. In
 * lg-04 the totals come from the first word of the result, with its colon stripped, so rewording a
 * result changes the counts.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'lg-01',
    titulo: 'Reducers: como a atualização entra no estado',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p><code>estado</code> é um dicionário, e <code>atualizacoes</code> é a lista do que os nós devolveram, em ordem. Aplique uma de cada vez. <code>REDUCERS</code> leva alguns campos ao nome do seu reducer:</p>
      <ul>
        <li><code>'adicionar'</code>: a lista antiga seguida da nova;</li>
        <li><code>'somar'</code>: o valor antigo mais o novo;</li>
        <li><code>'mensagens'</code>, como o <code>add_messages</code>: as mensagens, dicionários com um <code>'id'</code>, entram uma a uma. Se o id já está na lista, mesmo que tenha acabado de entrar, a nova substitui a antiga, na mesma posição. Senão, vai para o fim;</li>
        <li>num campo sem reducer, o valor novo substitui o antigo.</li>
      </ul>
      <p>Um campo que ainda não existe vale lista vazia, ou 0. Depois da atualização I, contada de 1, imprima <code>depois da atualização I: ESTADO</code>, em que ESTADO é <code>json.dumps(estado, ensure_ascii=False, sort_keys=True)</code>. O <code>json</code> já está importado.</p>
      <p>Termine com o tamanho do campo <code>'mensagens'</code> e o valor do campo <code>'custo'</code> (0, se faltarem). No primeiro caso: <code>mensagens: 2, custo: 200</code>.</p>
    `,
    setup: py`
      import json

      REDUCERS = {'mensagens': 'mensagens', 'tags': 'adicionar', 'custo': 'somar'}
    `,
    casos: [
      {
        setup: py`
          estado = {'mensagens': [{'id': 'm1', 'texto': 'oi'}], 'custo': 0, 'etapa': 'inicio'}
          atualizacoes = [
              {'mensagens': [{'id': 'm2', 'texto': 'olá!'}], 'custo': 120, 'etapa': 'agente'},
              {'mensagens': [{'id': 'm2', 'texto': 'olá! como ajudo?'}], 'custo': 80},
          ]
        `,
      },
      {
        setup: py`
          estado = {'mensagens': [], 'tags': ['vip']}
          atualizacoes = [
              {'tags': ['reembolso']},
              {'tags': ['urgente'], 'etapa': 'triagem'},
              {'mensagens': [{'id': 'a', 'texto': 'cadê?'}, {'id': 'b', 'texto': 'vou verificar'},
                             {'id': 'a', 'texto': 'cadê o meu reembolso?'}]},
          ]
        `,
      },
      {
        setup: py`
          estado = {'custo': 10}
          atualizacoes = [{'custo': 5}, {'custo': 5}]
        `,
      },
      {
        setup: py`
          estado = {}
          atualizacoes = [
              {'tags': ['vip'], 'custo': 30},
              {'mensagens': [{'id': 'a', 'texto': 'oi'}, {'id': 'a', 'texto': 'olá'}]},
          ]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for i, atualizacao in enumerate(atualizacoes, 1):
          estado = {**estado, **atualizacao}  # sem reducers: tudo é substituído
          print(f'depois da atualização {i}:', json.dumps(estado, ensure_ascii=False, sort_keys=True))
    `,
    dica: 'Percorra os campos da atualização e consulte REDUCERS.get(campo). Nas mensagens, procure a posição do id antes de acrescentar.',
    solucao: py`
      def juntar_mensagens(antigas, novas):
          juntas = list(antigas)
          for mensagem in novas:
              ids = [m['id'] for m in juntas]
              if mensagem['id'] in ids:
                  juntas[ids.index(mensagem['id'])] = mensagem
              else:
                  juntas.append(mensagem)
          return juntas

      def aplicar(estado, atualizacao):
          novo = dict(estado)
          for campo, valor in atualizacao.items():
              reducer = REDUCERS.get(campo)
              if reducer == 'adicionar':
                  novo[campo] = novo.get(campo, []) + valor
              elif reducer == 'somar':
                  novo[campo] = novo.get(campo, 0) + valor
              elif reducer == 'mensagens':
                  novo[campo] = juntar_mensagens(novo.get(campo, []), valor)
              else:
                  novo[campo] = valor
          return novo

      for i, atualizacao in enumerate(atualizacoes, 1):
          estado = aplicar(estado, atualizacao)
          print(f'depois da atualização {i}:', json.dumps(estado, ensure_ascii=False, sort_keys=True))
      print(f"mensagens: {len(estado.get('mensagens', []))}, custo: {estado.get('custo', 0)}")
    `,
  },
  {
    id: 'lg-02',
    titulo: 'Executar um grafo com aresta condicional e limite',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>Um grafo de atendimento vem em três dicionários, todos com nomes de nós como chaves. <code>NOS</code> dá a função do nó, que recebe o estado e devolve uma atualização. <code>ARESTAS</code> dá o próximo nó, quando ele é fixo. <code>CONDICIONAIS</code> dá uma função que recebe o estado já atualizado e devolve o próximo nó, ou <code>'END'</code>. O campo <code>'log'</code> tem reducer: a lista nova se junta à antiga. Os outros são substituídos.</p>
      <p>Parta de <code>estado</code> e do nó <code>'classificar'</code>. Rode até <code>'END'</code> ou até completar <code>max_passos</code> passos. Imprima:</p>
      <ol>
        <li>uma linha depois de cada passo, como <code>passo 1: classificar → log=['classificar']</code>;</li>
        <li><code>fim: END em N passos</code>, se chegou ao fim, mesmo que no último passo permitido. Senão, <code>fim: limite de N passos (próximo: NÓ)</code>, com o nó que rodaria em seguida;</li>
        <li><code>resposta: TEXTO</code>, com o campo <code>'resposta'</code> do estado, ou <code>-</code> se ele não existe.</li>
      </ol>
    `,
    setup: GRAFO,
    casos: [
      atendimento('quero reembolso do pedido 4521', 1, 10),
      atendimento('qual o horário da loja?', 0, 2),
      atendimento('quero reembolso já', 5, 6),
      atendimento('quero reembolso do pedido 77', 0, 2),
    ],
    tolerancia: null,
    template: py`
      no = 'classificar'
      estado = {**estado, **NOS[no](estado)}
      print(f"passo 1: {no} → log={estado['log']}")
    `,
    dica: "Repita enquanto no != 'END' e passos < max_passos. Depois do laço, é o valor de no que diz por que ele parou.",
    solucao: py`
      no, passos = 'classificar', 0
      while no != 'END' and passos < max_passos:
          for campo, valor in NOS[no](estado).items():
              if REDUCERS.get(campo) == 'adicionar':
                  valor = estado.get(campo, []) + valor
              estado = {**estado, campo: valor}
          passos += 1
          print(f"passo {passos}: {no} → log={estado['log']}")
          no = CONDICIONAIS[no](estado) if no in CONDICIONAIS else ARESTAS[no]

      if no == 'END':
          print(f'fim: END em {passos} passos')
      else:
          print(f'fim: limite de {max_passos} passos (próximo: {no})')
      print('resposta:', estado.get('resposta', '-'))
    `,
  },
  {
    id: 'lg-03',
    titulo: 'Checkpoint: cair no meio e retomar',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>O grafo é o do exercício anterior. Já existem <code>NOS</code>, <code>aplicar(estado, atualizacao)</code>, que devolve o estado novo, e <code>proximo(no, estado)</code>, que devolve o próximo nó ou <code>'END'</code>. O <code>copy</code> está importado. Parta de uma cópia de <code>INICIAL</code> e do nó <code>'classificar'</code>, contando os passos de 1.</p>
      <ol>
        <li>Depois de cada passo, inclusive o último, guarde um checkpoint com o número dele, o próximo nó e uma cópia do estado. Imprima <code>checkpoint N salvo (próximo: NÓ)</code>.</li>
        <li>Logo antes do passo <code>falha_no_passo</code>, o processo cai: imprima <code>falha antes do passo N</code> e pare. Se a variável é <code>None</code>, vá até o fim e imprima <code>sem falha</code>.</li>
        <li>Depois de uma falha, imprima <code>retomando do checkpoint K (próximo: NÓ)</code>, com o último deles, ou <code>retomando do início</code>, se não há nenhum. Siga dali, continuando a numeração. Agora não salve nada: imprima <code>passo N: NÓ</code> a cada passo.</li>
        <li>Rode o grafo outra vez, do zero, sem falha e sem imprimir. Compare os estados finais e imprima <code>estado igual ao da execução sem falha: True</code> (ou <code>False</code>).</li>
        <li>Termine com <code>passos reaproveitados: K</code>. K é 0 quando não se retomou de um checkpoint.</li>
      </ol>
    `,
    setup: CHECKPOINT,
    casos: [3, 1, 'None'].map((passo) => ({ setup: `falha_no_passo = ${passo}\n` })),
    tolerancia: null,
    template: py`
      estado, no, passo = copy.deepcopy(INICIAL), 'classificar', 0
      while no != 'END':
          estado = aplicar(estado, NOS[no](estado))
          passo += 1
          print(f'passo {passo}: {no}')
          no = proximo(no, estado)
    `,
    dica: 'Um checkpoint é tudo de que o laço precisa para continuar: (passo, próximo nó, estado). O início é só um checkpoint de número 0.',
    solucao: py`
      def avancar(passo, no, estado):
          estado = aplicar(estado, NOS[no](estado))
          return passo + 1, proximo(no, estado), estado

      def ir_ate_o_fim(passo, no, estado, mostrar):
          while no != 'END':
              if mostrar:
                  print(f'passo {passo + 1}: {no}')
              passo, no, estado = avancar(passo, no, estado)
          return estado

      inicio = (0, 'classificar', INICIAL)
      passo, no, estado = copy.deepcopy(inicio)
      checkpoints = []
      while no != 'END' and passo + 1 != falha_no_passo:
          passo, no, estado = avancar(passo, no, estado)
          checkpoints.append((passo, no, copy.deepcopy(estado)))
          print(f'checkpoint {passo} salvo (próximo: {no})')

      reaproveitados = 0
      if no == 'END':
          print('sem falha')
      else:
          print(f'falha antes do passo {falha_no_passo}')
          passo, no, estado = copy.deepcopy(checkpoints[-1] if checkpoints else inicio)
          print(f'retomando do checkpoint {passo} (próximo: {no})' if checkpoints else 'retomando do início')
          reaproveitados = passo
          estado = ir_ate_o_fim(passo, no, estado, mostrar=True)

      sem_falha = ir_ate_o_fim(*copy.deepcopy(inicio), mostrar=False)
      print('estado igual ao da execução sem falha:', estado == sem_falha)
      print('passos reaproveitados:', reaproveitados)
    `,
  },
  {
    id: 'lg-04',
    titulo: 'O fluxo de aprovação de reembolsos',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p><strong>Contexto:</strong> uma loja automatizou os reembolsos, mas os de valor alto passam por um supervisor. A auditoria quer ver o caminho de cada pedido.</p>
      <p><code>pedidos</code> é uma lista de dicionários com <code>id</code>, <code>valor</code>, <code>dias</code> (desde a compra) e <code>motivo</code>. <code>decisoes</code> leva alguns ids à decisão do supervisor, <code>True</code> ou <code>False</code>. Todo pedido começa na triagem:</p>
      <ul>
        <li><code>triagem</code>: se o motivo não é <code>'defeito'</code> nem <code>'arrependimento'</code>, o resultado é <code>recusado: motivo não coberto</code>. Senão, segue para a política;</li>
        <li><code>politica</code>: o prazo é de 90 dias para defeito e de 7 para arrependimento. Com mais dias que isso, <code>recusado: fora do prazo</code>. No prazo, um valor acima de <code>LIMITE</code> segue para a aprovação, e os outros dão <code>aprovado automaticamente</code>;</li>
        <li><code>aprovacao_humana</code>: <code>aprovado pelo supervisor</code> ou <code>negado pelo supervisor</code>. Sem decisão, o grafo pausa: o caminho termina em <code>aprovacao_humana ⏸</code>, e o resultado é <code>aguardando aprovação humana</code>;</li>
        <li><code>resposta</code> fecha o caminho de todo pedido que não pausou.</li>
      </ul>
      <p>Imprima uma linha por pedido, na ordem da lista, e depois os totais. Quem está aguardando também conta entre os que passaram por humano. Estas são a primeira e a última linha do primeiro caso:</p>
      ${codigo('R1: triagem → politica → resposta | aprovado automaticamente\naprovados: 2, negados: 1, recusados: 1, aguardando: 0, passaram por humano: 2')}
    `,
    setup: 'LIMITE = 500\n',
    casos: [
      reembolsos(
        [
          ['R1', 120, 10, 'defeito'],
          ['R2', 900, 30, 'defeito'],
          ['R3', 200, 12, 'arrependimento'],
          ['R4', 700, 3, 'arrependimento'],
        ],
        "{'R2': True, 'R4': False}",
      ),
      reembolsos(
        [
          ['X', 50, 1, 'mudei de ideia'],
          ['Z', 1200, 5, 'defeito'],
        ],
        '{}',
      ),
      reembolsos([['Y', 500, 90, 'defeito']], "{'Y': False}"),
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for pedido in pedidos:
          print(pedido, decisoes.get(pedido['id']))
    `,
    dica: 'Escreva uma função que devolve o caminho e o resultado de um pedido. Não ter decisão é diferente de ter a decisão False: teste com in.',
    solucao: py`
      from collections import Counter

      PRAZOS = {'defeito': 90, 'arrependimento': 7}

      def percorrer(pedido):
          caminho = ['triagem']
          if pedido['motivo'] not in PRAZOS:
              return caminho + ['resposta'], 'recusado: motivo não coberto'
          caminho.append('politica')
          if pedido['dias'] > PRAZOS[pedido['motivo']]:
              return caminho + ['resposta'], 'recusado: fora do prazo'
          if pedido['valor'] <= LIMITE:
              return caminho + ['resposta'], 'aprovado automaticamente'
          if pedido['id'] not in decisoes:
              return caminho + ['aprovacao_humana ⏸'], 'aguardando aprovação humana'
          resultado = 'aprovado pelo supervisor' if decisoes[pedido['id']] else 'negado pelo supervisor'
          return caminho + ['aprovacao_humana', 'resposta'], resultado

      total, por_humano = Counter(), 0
      for pedido in pedidos:
          caminho, resultado = percorrer(pedido)
          print(f"{pedido['id']}: {' → '.join(caminho)} | {resultado}")
          total[resultado.split()[0].rstrip(':')] += 1
          por_humano += any(no.startswith('aprovacao_humana') for no in caminho)
      print(f"aprovados: {total['aprovado']}, negados: {total['negado']}, recusados: {total['recusado']}, "
            f"aguardando: {total['aguardando']}, passaram por humano: {por_humano}")
    `,
  },
  {
    id: 'lg-05',
    titulo: 'Super-steps: o tempo e os conflitos de escrita',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p><code>passos</code> é a lista dos super-steps de uma execução, cada um com a lista dos nós que rodaram juntos. <code>latencias</code> leva cada nó aos seus segundos, e <code>escritas</code>, à lista dos campos que ele escreveu. <code>com_reducer</code> é o conjunto dos campos que têm reducer.</p>
      <p>Um passo dura o que dura o seu nó mais lento. Há um conflito quando dois ou mais nós do <em>mesmo</em> passo escrevem num campo sem reducer: é o que o LangGraph recusa com <code>InvalidUpdateError</code>.</p>
      <p>Imprima uma linha por passo, os dois totais, os conflitos e quantos são. Os tempos têm uma casa decimal. Os conflitos saem na ordem dos passos e, dentro de um passo, na ordem alfabética dos campos; os nós, na ordem em que estão no passo. No primeiro caso:</p>
      ${codigo(py`
        passo 1: classificar, 0.6 s
        passo 2: buscar_faq + buscar_pedidos + buscar_manual, 1.5 s
        passo 3: responder, 2.0 s
        total em paralelo: 4.1 s
        total em sequência: 5.2 s
        conflito no passo 2: trechos (buscar_faq, buscar_pedidos, buscar_manual)
        conflitos: 1
      `)}
    `,
    setup: '',
    casos: [
      tresBuscas('set()'),
      tresBuscas("{'trechos'}"),
      {
        setup: py`
          passos = [['a', 'b'], ['c', 'd', 'e']]
          latencias = {'a': 1.0, 'b': 2.5, 'c': 0.4, 'd': 0.4, 'e': 3.0}
          escritas = {'a': ['log', 'x'], 'b': ['log', 'x'], 'c': ['y', 'log'], 'd': ['z'], 'e': ['y']}
          com_reducer = {'log'}
        `,
      },
      {
        setup: py`
          passos = [['a', 'b'], ['c']]
          latencias = {'a': 0.5, 'b': 1.2, 'c': 0.9}
          escritas = {'a': ['z', 'log', 'x'], 'b': ['z', 'log', 'x'], 'c': ['z']}
          com_reducer = {'log'}
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for i, nos in enumerate(passos, 1):
          print(i, nos, [latencias[no] for no in nos], [escritas[no] for no in nos])
    `,
    dica: 'Para cada passo, monte um dicionário novo que leva cada campo à lista dos nós que o escreveram.',
    solucao: py`
      duracoes = [max(latencias[no] for no in nos) for nos in passos]
      for i, (nos, duracao) in enumerate(zip(passos, duracoes), 1):
          print(f"passo {i}: {' + '.join(nos)}, {duracao:.1f} s")
      print(f'total em paralelo: {sum(duracoes):.1f} s')
      print(f'total em sequência: {sum(latencias[no] for nos in passos for no in nos):.1f} s')

      conflitos = 0
      for i, nos in enumerate(passos, 1):
          autores = {}
          for no in nos:
              for campo in escritas[no]:
                  autores.setdefault(campo, []).append(no)
          for campo in sorted(autores):
              if len(autores[campo]) > 1 and campo not in com_reducer:
                  conflitos += 1
                  print(f"conflito no passo {i}: {campo} ({', '.join(autores[campo])})")
      print('conflitos:', conflitos)
    `,
  },
  {
    id: 'lg-06',
    titulo: 'Quanto da conversa mandar ao modelo',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p><strong>Contexto:</strong> um chat de suporte reenvia a conversa inteira a cada turno, e a fatura cresceu. O time quer mandar só as últimas k mensagens, desde que o assistente não esqueça o que o cliente já contou.</p>
      <p>A conversa tem <code>turnos</code> turnos. Em cada um, a entrada do modelo tem <code>SIS</code> + o contexto + <code>U</code> tokens. Ao fim dele, o histórico ganha duas mensagens: a do usuário, de <code>U</code> tokens, e a resposta, de <code>A</code>. Na política <code>completo</code>, o contexto é o histórico todo. Na <code>janela k</code>, são as últimas k mensagens dele, ou todas, se há menos.</p>
      <p><code>fatos</code> é uma lista de pares (f, p): o cliente contou algo no turno f e perguntou por isso no turno p. O histórico completo lembra sempre. A janela lembra se 2 × (p − f) ≤ k.</p>
      <p>Imprima a soma dos tokens de entrada e os fatos lembrados do histórico completo e de cada k de <code>janelas</code>, na ordem. Termine com a política mais barata entre as que lembram todos; no empate, a que foi impressa primeiro. No primeiro caso:</p>
      ${codigo(py`
        completo: 108150 tokens, 2/2 fatos
        janela 10: 45150 tokens, 0/2 fatos
        janela 20: 68250 tokens, 0/2 fatos
        janela 40: 98700 tokens, 2/2 fatos
        mais barata que lembra todos: janela 40
      `)}
    `,
    setup: '',
    casos: [
      conversa(30, '500, 60, 150', '[10, 20, 40]', '[(3, 18), (12, 25)]'),
      conversa(8, '300, 50, 100', '[4, 6]', '[(6, 8)]'),
      conversa(12, '200, 40, 200', '[2, 8, 30]', '[(1, 12), (10, 11)]'),
    ],
    tolerancia: null,
    template: py`
      print(turnos, SIS, U, A, janelas, fatos)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Guarde os tamanhos das mensagens numa lista: historico[-k:] é a janela. No empate, min devolve o primeiro.',
    solucao: py`
      def custo(k):
          historico, total = [], 0
          for _ in range(turnos):
              contexto = historico if k is None else historico[-k:]
              total += SIS + sum(contexto) + U
              historico += [U, A]
          return total

      candidatas = {}
      for k in [None, *janelas]:
          nome = 'completo' if k is None else f'janela {k}'
          tokens = custo(k)
          lembrados = sum(k is None or 2 * (p - f) <= k for f, p in fatos)
          print(f'{nome}: {tokens} tokens, {lembrados}/{len(fatos)} fatos')
          if lembrados == len(fatos):
              candidatas[nome] = tokens
      print('mais barata que lembra todos:', min(candidatas, key=candidatas.get))
    `,
  },
];
