/*
 * Builds a hands-on Python project in eight stages, in which the learner writes a small
 * state-graph engine and then uses it, or simulations beside it, to measure what reducers,
 * parallel steps, checkpoints, pauses and conversation memory are worth. The Python lives in
 * template strings: SETUP supplies the simulated data, costs and crashes, and each stage adds a
 * statement, a solution and checks. The figures in medidas are interpolated into those checks, so
 * simulation, solution and expected numbers have to change together. Stages also lean on earlier
 * ones: Grafo, g and TK come from the first, the third times g_com from the second, and the
 * seventh reads CONV from the sixth.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo, as figuras e as questões citam do projeto. Acertos e desperdícios estão em %. */
export const medidas = {
  acerto: { semReducer: 20.7, comReducer: 92.0 },
  /** Em segundos. */
  tempo: { sequencia: { media: 5.91, p95: 8.74 }, paralelo: { media: 4.73, p95: 7.49 } },
  desperdicio: { semCheckpoint: 11.3, comCheckpoint: 2.1 },
  reembolsos: { total: 400, grandes: 201 },
  /** Pagamentos, pedidos pagos duas vezes e pedidos pagos apesar de negados. */
  auditoria: { 'pagar antes da pausa': [601, 201, 33], 'pausa num nó só dela': [367, 0, 0] },
  /** Tokens de entrada por conversa e acerto. */
  memoria: {
    'histórico completo': [108_150, 100],
    'últimas 10 mensagens': [45_150, 0],
    'resumo a cada 10 turnos': [54_600, 82],
  },
  tamanho: { completoKb: 829, deltaKb: 28.2, razao: 29.4 },
  viagem: { afetados: 60, doInicio: 204, doCheckpoint: 84 },
} as const;

/**
 * Changing a probability, cost or draw order here can shift the figures in medidas. Latencies are
 * cached per ticket and node, so sequential and parallel runs compare the same times. interromper
 * raises Pausa unless _RESPOSTA holds an answer, which it consumes, so the answer must be queued
 * before resuming. Facts (turns 1 to 10) and questions (15 to 30) are both sorted before pairing:
 * a fact from turn 10 is then the third, asked at turn 17 at the earliest, when the last 10
 * messages cover turns 12 to 16. That keeps the window policy at 0 hits.
 */
const SETUP = py`
  import copy
  import json
  import zlib
  import numpy as np

  ${RNG}

  USO = {'chamadas': 0, 'tokens': 0}

  def _gasta(tokens):
      USO['chamadas'] += 1
      USO['tokens'] += tokens

  START, END = 'START', 'END'

  class LimiteDePassos(Exception):
      pass

  # O atendimento
  def gerar_tickets(n=300, semente=0):
      rng = _rng('tickets', semente)
      return [{'id': i,
               'tipo': ['duvida', 'pedido', 'reembolso'][rng.choice(3, p=[0.45, 0.35, 0.2])],
               'fonte': ['faq', 'pedidos', 'manual'][rng.choice(3, p=[0.4, 0.35, 0.25])],
               'valor': int(rng.choice([80, 150, 300, 600, 900, 1500])),
               'dificil': bool(rng.rand() < 0.2)} for i in range(n)]

  def classificar(e):
      _gasta(400)
      return {'categoria': e['ticket']['tipo'], 'log': ['classificar']}

  def consultar(e):
      _gasta(800)
      politica = 'prazo de 90 dias' if e['categoria'] == 'reembolso' else 'status do pedido'
      return {'politica': politica, 'log': ['consultar']}

  def _responder(e, corrigido):
      _gasta(1100)
      if e['categoria'] == 'reembolso' and not corrigido:
          resposta = 'reembolso aceito'
      else:
          resposta = f"{e['categoria']}: {e.get('politica', 'faq')}"
      nota = 0.5 if e['ticket']['dificil'] and e.get('revisoes', 0) == 0 else 0.9
      return {'resposta': resposta, 'nota': nota, 'log': ['responder']}

  def responder(e):
      return _responder(e, corrigido=False)

  def responder_corrigido(e):
      return _responder(e, corrigido=True)

  def revisar(e):
      _gasta(700)
      return {'revisoes': e.get('revisoes', 0) + 1, 'log': ['revisar']}

  def depois_de_classificar(e):
      return 'consultar' if e['categoria'] in ('pedido', 'reembolso') else 'responder'

  def depois_de_responder(e):
      return 'revisar' if e['nota'] < 0.7 and e.get('revisoes', 0) < 2 else END

  _ACHA = {'faq': 0.95, 'pedidos': 0.97, 'manual': 0.90}

  def _buscar(fonte):
      def buscar(e):
          ticket = e['ticket']
          achou = ticket['fonte'] == fonte and _rng('busca', ticket['id'], fonte).rand() < _ACHA[fonte]
          return {'trechos': [fonte] if achou else []}
      buscar.__name__ = f'buscar_{fonte}'
      return buscar

  buscar_faq, buscar_pedidos, buscar_manual = _buscar('faq'), _buscar('pedidos'), _buscar('manual')

  def responder_com_trechos(e):
      ticket = e['ticket']
      return {'correta': bool(ticket['fonte'] in e.get('trechos', []) and _rng('resp', ticket['id']).rand() < 0.97)}

  _MEDIANA = {'classificar': 0.6, 'buscar_faq': 0.3, 'buscar_pedidos': 0.8, 'buscar_manual': 1.5,
              'responder_com_trechos': 2.0}
  _LAT = {}

  def latencia(ticket_id, no):
      """Os segundos que o nó levou neste ticket: lognormal, com sigma 0,5."""
      if (ticket_id, no) not in _LAT:
          _LAT[ticket_id, no] = float(_MEDIANA[no] * np.exp(0.5 * _rng('lat', ticket_id, no).randn()))
      return _LAT[ticket_id, no]

  # Os jobs que caem no meio
  def gerar_jobs(n=1000, passos=12):
      rng = _rng('jobs')
      custos = 2000 + 500 * np.arange(passos) + rng.randint(0, 400, (n, passos))
      return [{'id': i, 'custos': linha} for i, linha in enumerate(custos.tolist())]

  _QUEDAS = {}

  def caiu(job_id, execucao):
      """O processo morre nesta execução do job? Elas são contadas de 0 a 399."""
      if job_id not in _QUEDAS:
          _QUEDAS[job_id] = _rng('queda', job_id).rand(400) < 0.02
      return bool(_QUEDAS[job_id][execucao])

  # A aprovação humana
  class Pausa(Exception):
      def __init__(self, valor):
          super().__init__(valor)
          self.valor = valor

  _RESPOSTA = []

  def interromper(valor):
      if _RESPOSTA:
          return _RESPOSTA.pop()
      raise Pausa(valor)

  PAGAMENTOS = []

  def pagar(id, valor):
      PAGAMENTOS.append((id, valor))

  def gerar_reembolsos(n=400):
      valores = _rng('reembolsos').choice([120, 300, 450, 700, 1200, 2500], n)
      return [{'id': i, 'valor': valor} for i, valor in enumerate(valores.tolist())]

  def decisao(id):
      return bool(_rng('decisao', id).rand() < 0.8)

  # As conversas longas; os tamanhos estão em tokens
  SISTEMA, T_USUARIO, T_ASSISTENTE, T_RESUMO = 500, 60, 150, 250

  def gerar_conversas(n=200, turnos=30):
      conversas = []
      for i in range(n):
          rng = _rng('conversa', i)
          fatos = sorted(rng.choice(np.arange(1, 11), 3, replace=False).tolist())
          perguntas = sorted(rng.choice(np.arange(15, turnos + 1), 3, replace=False).tolist())
          conversas.append({'id': i, 'turnos': turnos, 'perguntas': dict(zip(perguntas, fatos))})
      return conversas

  def resumo_lembra(conversa_id, turno_fato):
      return bool(_rng('resumo', conversa_id, turno_fato).rand() < 0.85)
`;

/**
 * Marks in a statement the names the learner has to define, with the signature when it is a
 * function. The solution and the checks use these same names, so renaming one here means renaming
 * it in codigo and verificacao too; otherwise a learner who follows the text fails the checks.
 */
const nome = (texto: string) => `<strong><code>${texto}</code></strong>`;

/**
 * Serves both as the first stage's skeleton and as the head of its solution, so the two cannot
 * drift apart. The solution continues the class body with indented methods, so a top-level
 * statement added at the end here would break it. Each node has one entry in arestas, a name or a
 * list of names, and a second aresta call replaces the first; a condicional entry wins over a
 * fixed one. Only the value 'adicionar' makes aplicar join lists; a field with no reducer keeps
 * the last write, which is why three parallel searches leave just the result of buscar_manual.
 */
const INICIO_DO_GRAFO = py`
  class Grafo:
      def __init__(self, reducers=None):
          self.reducers = reducers or {}  # campo -> 'adicionar'
          self.nos = {}                   # nome -> função do nó
          self.arestas = {}               # nome -> destino fixo
          self.condicionais = {}          # nome -> função que escolhe o destino
`;

/**
 * These feed the checks through interpolation. Percentages are compared with the learner's
 * fraction times 100. JSON.stringify turns auditoria and memoria into text that is also a valid
 * Python dict, which holds while they contain only strings, numbers and arrays; a boolean or null
 * would come out as true or null, which Python does not know. Their keys must match the learner's
 * dictionary keys letter by letter, accents included. The audit figures follow from each other:
 * 400 payments plus 201 repeated large ones give 601, and 400 less the 33 denied give 367.
 */
const { acerto, tempo, desperdicio, auditoria, memoria, tamanho, viagem } = medidas;

/**
 * In rodar, the nodes of a step all read the old state before any update enters, and repeated
 * destinations are merged, so three searches lead to one answer node. The limit is tested before a
 * step runs, so 5 steps fit in limite=5. Checkpoints are deep copies taken after each completed
 * step; a Pausa therefore leaves the caller's list ending just before the paused node, which
 * reruns from its first line. In the last stage 60 refunds cost 3 calls each, plus 2 for each of
 * 12 hard ones: 204. Resuming at responder saves 2 per ticket: 84.
 */
export default montarProjeto({
  prefixo: 'plg',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Um grafo de estado em 50 linhas',
      enunciado: html`
        <p><strong>O projeto:</strong> o LangGraph não roda neste app, então você vai construir um. Com ele, vai medir o que cada peça vale num atendimento simulado: o reducer, o passo em paralelo, o checkpoint, a pausa para aprovação, a memória da conversa e a viagem no tempo. O <code>copy</code>, o <code>json</code> e o <code>np</code> já estão importados.</p>
        <p><strong>Esta etapa:</strong> o estado é um dicionário. Um nó é uma função que recebe o estado e devolve só os campos que mudaram. Complete a classe ${nome('Grafo')}:</p>
        <ul>
          <li><code>no(nome, funcao)</code>, <code>aresta(de, para)</code> e <code>condicional(de, funcao)</code> registram um nó, um destino fixo e uma função que recebe o estado e devolve o destino;</li>
          <li><code>aplicar(estado, atualizacao)</code> devolve um dicionário novo, sem alterar o antigo nem as listas dele. Num campo com o reducer <code>'adicionar'</code>, fica a lista antiga (vazia, se faltar) seguida da nova. Nos outros, o valor novo;</li>
          <li><code>proximos(no, estado)</code> devolve, numa lista, o destino do nó: o da condicional, se ele tem uma, ou o fixo;</li>
          <li><code>rodar(estado, inicio=None, limite=25, checkpoints=None)</code> parte da lista de nós <code>inicio</code> ou, sem ela, do destino de <code>START</code>. A cada passo, executa o nó, aplica a atualização e escolhe o próximo pelo estado novo, até <code>END</code>. Se já deu <code>limite</code> passos e ainda falta algum, levanta <code>LimiteDePassos</code>. Devolve <code>(estado, caminho)</code>. Ignore <code>checkpoints</code> por enquanto.</li>
        </ul>
        <p>O caminho é uma lista de passos, e cada passo é a lista dos nós que rodaram nele: <code>[['classificar'], ['responder']]</code>. <code>START</code> e <code>END</code> não entram.</p>
        <p>Monte ${nome('g')}, com o reducer <code>'adicionar'</code> no campo <code>'log'</code>. Os nós são as funções prontas <code>classificar</code>, <code>consultar</code>, <code>responder</code> e <code>revisar</code>, cada uma com o próprio nome. <code>START</code> leva a classificar; consultar e revisar levam a responder. As condicionais também estão prontas: <code>depois_de_classificar</code> e <code>depois_de_responder</code>.</p>
        <p>Por fim, faça <code>TK = gerar_tickets()</code> e rode cada ticket a partir de <code>{'ticket': t, 'log': []}</code>. O dicionário ${nome('caminhos')} leva <code>t['id']</code> ao caminho.</p>
      `,
      esqueleto: INICIO_DO_GRAFO,
      codigo: py`
        ${INICIO_DO_GRAFO}

            def no(self, nome, funcao):
                self.nos[nome] = funcao

            def aresta(self, de, para):
                self.arestas[de] = para

            def condicional(self, de, funcao):
                self.condicionais[de] = funcao

            def aplicar(self, estado, atualizacao):
                novo = dict(estado)
                for campo, valor in atualizacao.items():
                    if self.reducers.get(campo) == 'adicionar':
                        novo[campo] = [*novo.get(campo, []), *valor]
                    else:
                        novo[campo] = valor
                return novo

            def proximos(self, no, estado):
                destino = self.condicionais[no](estado) if no in self.condicionais else self.arestas[no]
                return [destino] if isinstance(destino, str) else list(destino)

            def rodar(self, estado, inicio=None, limite=25, checkpoints=None):
                atuais = inicio or self.proximos(START, estado)
                caminho = []
                while atuais and atuais != [END]:
                    if len(caminho) >= limite:
                        raise LimiteDePassos(f'{limite} passos sem chegar a END')
                    # Todos os nós do passo leem o mesmo estado; só depois as atualizações entram.
                    atualizacoes = [self.nos[no](estado) for no in atuais]
                    for atualizacao in atualizacoes:
                        estado = self.aplicar(estado, atualizacao)
                    caminho.append(list(atuais))
                    destinos = [d for no in atuais for d in self.proximos(no, estado) if d != END]
                    atuais = list(dict.fromkeys(destinos))  # sem repetidos, na mesma ordem
                    if checkpoints is not None:
                        checkpoints.append({'passo': len(caminho), 'estado': copy.deepcopy(estado),
                                            'proximo': list(atuais)})
                return estado, caminho

        g = Grafo({'log': 'adicionar'})
        for funcao in (classificar, consultar, responder, revisar):
            g.no(funcao.__name__, funcao)
        g.aresta(START, 'classificar')
        g.condicional('classificar', depois_de_classificar)
        g.aresta('consultar', 'responder')
        g.condicional('responder', depois_de_responder)
        g.aresta('revisar', 'responder')

        TK = gerar_tickets()
        caminhos = {t['id']: g.rodar({'ticket': t, 'log': []})[1] for t in TK}
        print('passos por ticket:', sum(map(len, caminhos.values())) / len(TK))
      `,
      dica: 'Em rodar, guarde os nós da vez numa lista e repita enquanto ela não for [END]. Em aplicar, junte as listas com +: o += alteraria a antiga.',
      verificacao: py`
        ${REF}
        _tickets = gerar_tickets()
        _t = next(t for t in _tickets if t['tipo'] == 'reembolso' and t['dificil'])
        _duvida = next(t for t in _tickets if t['tipo'] == 'duvida' and not t['dificil'])
        _nos = ['classificar', 'consultar', 'responder', 'revisar', 'responder']

        def _estoura(limite=3):
            try:
                g.rodar({'ticket': _t, 'log': []}, limite=limite)
            except LimiteDePassos:
                return True
            return False

        def _aplica_sem_alterar():
            antigo = {'log': ['a'], 'fila': [1], 'nota': 0.5}
            return (g.aplicar(antigo, {'log': ['b'], 'fila': [2]}) == {'log': ['a', 'b'], 'fila': [2], 'nota': 0.5}
                    and antigo == {'log': ['a'], 'fila': [1], 'nota': 0.5} and g.aplicar({}, {'log': ['b']}) == {'log': ['b']})

        _checar('reembolso difícil: consulta, responde, revisa e responde de novo',
                lambda: caminhos[_t['id']] == [[no] for no in _nos])
        _checar('o log acumula com o reducer', lambda: g.rodar({'ticket': _t, 'log': []})[0]['log'] == _nos)
        _checar('dúvida simples: 2 passos', lambda: caminhos[_duvida['id']] == [['classificar'], ['responder']])
        _checar('o limite de passos interrompe', _estoura)
        _checar('o limite confere: 5 passos cabem em limite=5, mas não em limite=4', lambda: _estoura(4) and not _estoura(5))
        _checar('aplicar confere: só junta os campos com reducer e não altera o estado antigo', _aplica_sem_alterar)
        _checar('caminhos confere no número de passos dos 300 tickets', lambda: all(
            len(caminhos[t['id']]) == 2 + (t['tipo'] != 'duvida') + 2 * t['dificil'] for t in _tickets))
        _checar('proximos confere: devolve uma lista, na aresta fixa e na condicional', lambda:
                g.proximos('consultar', {}) == g.proximos('classificar', {'categoria': 'duvida'}) == ['responder'])
        _checar("inicio confere: com inicio=['consultar'], o caminho começa em consultar", lambda:
                g.rodar({'ticket': _t, 'categoria': 'reembolso', 'log': []}, inicio=['consultar'])[1] == [[no] for no in _nos[1:]])
      `,
    },
    {
      titulo: 'Três buscas em paralelo e o reducer',
      enunciado: html`
        <p>Uma aresta pode apontar para uma <em>lista</em> de nós. Eles rodam no mesmo passo, um <em>super-step</em>: todos leem o mesmo estado, e só depois as atualizações entram, na ordem da lista. O passo seguinte junta os destinos de todos, sem repetir. O <code>rodar</code> que está no editor já faz isso; se você o trocar pelo seu, ajuste-o.</p>
        <p>A resposta de cada ticket está numa de três fontes. <code>buscar_faq</code>, <code>buscar_pedidos</code> e <code>buscar_manual</code> escrevem no mesmo campo, <code>'trechos'</code>, a lista do que acharam, mesmo vazia. Monte dois grafos com o mesmo desenho: <code>classificar</code>, as três buscas num passo só (nessa ordem), <code>responder_com_trechos</code> e <code>END</code>. Cada nó leva o nome da sua função.</p>
        <ul>
          <li>${nome('g_sem')} não tem reducer; ${nome('g_com')} tem <code>'adicionar'</code> em <code>'trechos'</code>.</li>
          <li>${nome('acerto_sem')} e ${nome('acerto_com')} são a fração (de 0 a 1) dos tickets de <code>TK</code> que terminam com <code>'correta'</code> verdadeiro no estado. Cada um parte de <code>{'ticket': t}</code>.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def grafo_de_buscas(reducers=None):
            gg = Grafo(reducers)
            buscas = [buscar_faq, buscar_pedidos, buscar_manual]
            gg.no('classificar', classificar)
            for busca in buscas:
                gg.no(busca.__name__, busca)
                gg.aresta(busca.__name__, 'responder_com_trechos')
            gg.no('responder_com_trechos', responder_com_trechos)
            gg.aresta(START, 'classificar')
            gg.aresta('classificar', [busca.__name__ for busca in buscas])
            gg.aresta('responder_com_trechos', END)
            return gg

        def taxa_acerto(gg):
            return float(np.mean([gg.rodar({'ticket': t})[0]['correta'] for t in TK]))

        g_sem = grafo_de_buscas()
        g_com = grafo_de_buscas({'trechos': 'adicionar'})
        acerto_sem, acerto_com = taxa_acerto(g_sem), taxa_acerto(g_com)
        print('acerto sem reducer:', acerto_sem, '| com reducer:', acerto_com)
      `,
      dica: 'Escreva uma função que monta o grafo e recebe os reducers. Chame aresta uma vez só para classificar, com a lista dos três nomes: uma segunda chamada substitui a primeira.',
      verificacao: py`
        ${REF}
        _t = TK[0]
        _buscas = ['buscar_faq', 'buscar_pedidos', 'buscar_manual']
        _checar('os três rodam no mesmo passo', lambda: g_com.rodar({'ticket': _t})[1][1] == _buscas)
        _checar('sem reducer, sobra só a última busca', lambda: 0.15 < acerto_sem < 0.3)
        _checar('com reducer, mais de 90%', lambda: acerto_com > 0.9)
        _checar('acerto_sem e acerto_com conferem',
                lambda: abs(100 * acerto_sem - ${acerto.semReducer}) < 0.6 and abs(100 * acerto_com - ${acerto.comReducer}) < 0.6)
        _checar('o caminho dos dois grafos confere', lambda: all(
            gg.rodar({'ticket': _t})[1] == [['classificar'], _buscas, ['responder_com_trechos']] for gg in (g_sem, g_com)))
      `,
    },
    {
      titulo: 'Quanto o paralelo poupa',
      enunciado: html`
        <p>Em sequência, os tempos se somam. Em paralelo, o passo dura o que dura o nó mais lento. <code>latencia(ticket_id, no)</code> dá os segundos que o nó de nome <code>no</code> levou naquele ticket.</p>
        <p>Escreva ${nome('tempo(caminho, ticket_id)')}: a soma, sobre os passos do caminho, da maior latência de cada passo. Rode os tickets de <code>TK</code> em <code>g_com</code> e meça cada um duas vezes: com o caminho como veio, em paralelo, e com cada nó num passo só dele, em sequência. Crie, em segundos:</p>
        <ul>
          <li>${nome('media_seq')} e ${nome('media_par')}: as médias dos 300 tempos;</li>
          <li>${nome('p95_seq')} e ${nome('p95_par')}: o percentil 95 deles, com <code>np.percentile</code>.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def tempo(caminho, ticket_id):
            return sum(max(latencia(ticket_id, no) for no in passo) for passo in caminho)

        tempos_seq, tempos_par = [], []
        for t in TK:
            _, caminho = g_com.rodar({'ticket': t})
            tempos_par.append(tempo(caminho, t['id']))
            tempos_seq.append(tempo([[no] for passo in caminho for no in passo], t['id']))

        media_seq, p95_seq = float(np.mean(tempos_seq)), float(np.percentile(tempos_seq, 95))
        media_par, p95_par = float(np.mean(tempos_par)), float(np.percentile(tempos_par, 95))
        print(f'sequencial: média {media_seq:.2f} s, p95 {p95_seq:.2f} s | paralelo: média {media_par:.2f} s, p95 {p95_par:.2f} s')
      `,
      dica: 'O caminho em sequência é [[no] for passo in caminho for no in passo]. A mesma função tempo serve para os dois.',
      verificacao: py`
        ${REF}
        _checar('o paralelo é mais rápido em média', lambda: media_par < media_seq - 1)
        _checar('a média sequencial fica perto da soma das medianas, um pouco acima', lambda: 5.2 < media_seq < 6.5)
        _checar('a cauda também cai', lambda: p95_par < p95_seq)
        _checar('media_seq e media_par conferem',
                lambda: abs(media_seq - ${tempo.sequencia.media}) < 0.02 and abs(media_par - ${tempo.paralelo.media}) < 0.02)
        _checar('p95_seq e p95_par conferem',
                lambda: abs(p95_seq - ${tempo.sequencia.p95}) < 0.08 and abs(p95_par - ${tempo.paralelo.p95}) < 0.08)
      `,
    },
    {
      titulo: 'Quando o processo cai no meio',
      enunciado: html`
        <p>Um <em>job</em> é uma tarefa longa. Cada um dos 1.000 de <code>JOBS</code> tem um <code>'id'</code> e a lista <code>'custos'</code>, com os tokens dos seus 12 passos. A cada execução de um passo, o processo pode morrer: <code>caiu(job['id'], execucao)</code> diz se morreu. O contador <code>execucao</code> começa em 0 em cada job e cresce 1 a cada passo executado, tenha ele caído ou não; nunca volta a 0. O passo que caiu foi pago inteiro e se perdeu.</p>
        <p>Escreva ${nome('rodar_job(job, com_checkpoint)')}, que devolve os tokens gastos até o job terminar. Sem checkpoint, uma queda o devolve ao passo 0. Com checkpoint, só o passo que caiu é refeito.</p>
        <p>Crie ${nome('desperdicio_sem')} e ${nome('desperdicio_com')}, como frações: o gasto de todos os jobs ÷ o custo ideal − 1. O ideal é a soma de todos os custos, sem queda nenhuma.</p>
      `,
      ...continuar(
        'JOBS = gerar_jobs()',
        py`
        def rodar_job(job, com_checkpoint):
            gasto = k = execucao = 0
            while k < len(job['custos']):
                gasto += job['custos'][k]
                if not caiu(job['id'], execucao):
                    k += 1
                elif not com_checkpoint:
                    k = 0
                execucao += 1
            return gasto

        ideal = sum(sum(job['custos']) for job in JOBS)
        desperdicio_sem = sum(rodar_job(job, False) for job in JOBS) / ideal - 1
        desperdicio_com = sum(rodar_job(job, True) for job in JOBS) / ideal - 1
        print(f'desperdício sem checkpoint {desperdicio_sem:.1%}, com {desperdicio_com:.1%}')
      `,
      ),
      dica: 'Use dois contadores: o passo k, que pode voltar, e a execução, que só cresce. Some o custo antes de perguntar se caiu.',
      verificacao: py`
        ${REF}
        _checar('com checkpoint, perto de p ÷ (1 − p) = 2%', lambda: 0.015 < desperdicio_com < 0.03)
        _checar('sem checkpoint, bem mais', lambda: desperdicio_sem > 4 * desperdicio_com)
        _checar('uns 78% dos jobs não caem nenhuma vez (0,98 elevado a 12)',
                lambda: 0.74 < np.mean([rodar_job(job, False) == sum(job['custos']) for job in JOBS]) < 0.83)
        _checar('desperdicio_sem e desperdicio_com conferem', lambda: abs(100 * desperdicio_sem - ${desperdicio.semCheckpoint}) < 0.1
                and abs(100 * desperdicio_com - ${desperdicio.comCheckpoint}) < 0.1)
      `,
    },
    {
      titulo: 'A pausa que não paga duas vezes',
      enunciado: html`
        <p>Um reembolso acima de R$ 500 precisa do supervisor. Dentro de um nó, <code>interromper({'pedido': id})</code> pausa o grafo: levanta a exceção <code>Pausa</code>. Na retomada, a mesma chamada tira a resposta da lista <code>_RESPOSTA</code> e a devolve. Como no LangGraph, retomar é voltar ao último checkpoint e rodar o nó <em>desde o começo</em>.</p>
        <p>Os pedidos vêm de <code>gerar_reembolsos()</code> e têm <code>'id'</code> e <code>'valor'</code>. <code>decisao(id)</code> diz se o supervisor aprova. <code>pagar(id, valor)</code> anota o par na lista <code>PAGAMENTOS</code>; não dê esse nome a uma função sua.</p>
        <ol>
          <li>Quando <code>checkpoints</code> é uma lista, <code>rodar</code> deve acrescentar a ela, ao fim de cada passo, um dicionário com <code>'passo'</code> (quantos já rodaram), <code>'estado'</code> (uma cópia) e <code>'proximo'</code> (a lista dos próximos nós). O que está no editor já faz isso; se usar o seu, complete-o.</li>
          <li>Escreva ${nome('processar(gg, pedido)')}, que roda o grafo a partir de <code>{'pedido': pedido}</code> e devolve o estado final. Se vier uma <code>Pausa</code>, ponha a decisão em <code>_RESPOSTA</code> e retome do último checkpoint, passando o <code>'proximo'</code> dele como <code>inicio</code>.</li>
          <li>Monte dois grafos. Em ${nome('g_errado')}, o nó dos reembolsos grandes paga e depois chama <code>interromper</code>. Em ${nome('g_certo')}, um nó só chama <code>interromper</code> e, se a resposta for sim, outro nó paga. Nos dois, os pequenos são pagos direto. O nó que pausa não pode ser o primeiro do caminho: ainda não haveria checkpoint para onde voltar.</li>
          <li>Processe os 400 pedidos em cada grafo, esvaziando <code>PAGAMENTOS</code> antes. O dicionário ${nome('auditoria')} tem as chaves <code>'pagar antes da pausa'</code> e <code>'pausa num nó só dela'</code>. Cada uma leva a um dicionário com três contagens: <code>'pagamentos'</code> (quantos foram feitos), <code>'duplicados'</code> (pedidos distintos pagos mais de uma vez) e <code>'pagos_negados'</code> (pedidos distintos, acima de R$ 500, pagos apesar de negados).</li>
        </ol>
      `,
      esqueleto: '',
      codigo: py`
        def processar(gg, pedido):
            checkpoints = []
            try:
                return gg.rodar({'pedido': pedido}, checkpoints=checkpoints)[0]
            except Pausa:
                ultimo = checkpoints[-1]
                _RESPOSTA.append(decisao(pedido['id']))
                return gg.rodar(copy.deepcopy(ultimo['estado']), inicio=ultimo['proximo'])[0]

        def analisar(e):
            return {'grande': e['pedido']['valor'] > 500}

        def pagar_e_aprovar(e):
            pagar(e['pedido']['id'], e['pedido']['valor'])  # roda de novo na retomada
            return {'aprovado': interromper({'pedido': e['pedido']['id']})}

        def pagar_direto(e):
            pagar(e['pedido']['id'], e['pedido']['valor'])
            return {'aprovado': True}

        def aprovar(e):
            return {'aprovado': interromper({'pedido': e['pedido']['id']})}

        def pagar_no(e):
            pagar(e['pedido']['id'], e['pedido']['valor'])
            return {'pago': True}

        g_errado = Grafo()
        for funcao in (analisar, pagar_e_aprovar, pagar_direto):
            g_errado.no(funcao.__name__, funcao)
        g_errado.aresta(START, 'analisar')
        g_errado.condicional('analisar', lambda e: 'pagar_e_aprovar' if e['grande'] else 'pagar_direto')
        g_errado.aresta('pagar_e_aprovar', END)
        g_errado.aresta('pagar_direto', END)

        g_certo = Grafo()
        g_certo.no('analisar', analisar)
        g_certo.no('aprovar', aprovar)
        g_certo.no('pagar', pagar_no)
        g_certo.aresta(START, 'analisar')
        g_certo.condicional('analisar', lambda e: 'aprovar' if e['grande'] else 'pagar')
        g_certo.condicional('aprovar', lambda e: 'pagar' if e['aprovado'] else END)
        g_certo.aresta('pagar', END)

        REEMB = {pedido['id']: pedido for pedido in gerar_reembolsos()}

        def auditar(gg):
            PAGAMENTOS.clear()
            for pedido in REEMB.values():
                processar(gg, pedido)
            pagos = [pedido_id for pedido_id, _ in PAGAMENTOS]
            return {'pagamentos': len(pagos),
                    'duplicados': sum(pagos.count(i) > 1 for i in set(pagos)),
                    'pagos_negados': sum(REEMB[i]['valor'] > 500 and not decisao(i) for i in set(pagos))}

        auditoria = {'pagar antes da pausa': auditar(g_errado), 'pausa num nó só dela': auditar(g_certo)}
        print(auditoria)
      `,
      dica: 'Comece os dois grafos por um nó "analisar", que só marca os pedidos grandes. Em processar, crie a lista de checkpoints antes do try: ela sobrevive à Pausa.',
      verificacao: py`
        ${REF}
        _grandes = [p for p in gerar_reembolsos() if p['valor'] > 500]
        _errado, _certo = 'pagar antes da pausa', 'pausa num nó só dela'

        def _vezes_pago(gg, aprovado):
            PAGAMENTOS.clear()
            _RESPOSTA.clear()
            processar(gg, next(p for p in _grandes if decisao(p['id']) == aprovado))
            return len(PAGAMENTOS)

        def _retoma_do_checkpoint():
            visitas = []
            gg = Grafo()
            for de, no in [(START, 'a'), ('a', 'b')]:
                gg.no(no, lambda e, no=no: visitas.append(no) or {'grande': True})
                gg.aresta(de, no)
            gg.no('pausa', lambda e: {'aprovado': interromper({'pedido': e['pedido']['id']})})
            gg.aresta('b', 'pausa')
            gg.aresta('pausa', END)
            _RESPOSTA.clear()
            return processar(gg, _grandes[0])['aprovado'] == decisao(_grandes[0]['id']) and visitas == ['a', 'b']

        _checar('pagar antes da pausa duplica todos os grandes', lambda: auditoria[_errado]['duplicados'] == len(_grandes))
        _checar('e paga até os negados', lambda: auditoria[_errado]['pagos_negados'] > 20)
        _checar('a pausa num nó só dela não duplica nem paga negados',
                lambda: auditoria[_certo]['duplicados'] == 0 and auditoria[_certo]['pagos_negados'] == 0)
        _checar('auditoria confere', lambda: all(
            [auditoria[grafo][k] for k in ('pagamentos', 'duplicados', 'pagos_negados')] == contagens
            for grafo, contagens in ${JSON.stringify(auditoria)}.items()))
        _checar('g_errado e g_certo conferem num pedido aprovado e num negado',
                lambda: [_vezes_pago(gg, aprovado) for gg in (g_errado, g_certo) for aprovado in (True, False)] == [2, 2, 1, 0])
        _checar('processar confere: devolve o estado final e não refaz os nós anteriores à pausa', _retoma_do_checkpoint)
      `,
    },
    {
      titulo: 'Memória da conversa: o que guardar',
      enunciado: html`
        <p>Com um checkpointer por <code>thread_id</code>, a conversa inteira fica no estado. Ela precisa ir toda ao modelo, a cada turno?</p>
        <p><code>CONV</code> tem 200 conversas, com <code>'id'</code>, <code>'turnos'</code> (30) e <code>'perguntas'</code>, um dicionário que leva o turno de cada pergunta ao turno em que o cliente contou o fato. No turno t, contado de 1, a entrada do modelo tem <code>SISTEMA</code> + o contexto + <code>T_USUARIO</code> tokens. Ao fim dele, a conversa ganha duas mensagens, de <code>T_USUARIO</code> e <code>T_ASSISTENTE</code> tokens. Uma pergunta é acertada se a mensagem do fato está no contexto, que depende da política:</p>
        <ul>
          <li><code>'histórico completo'</code>: todas as mensagens anteriores;</li>
          <li><code>'últimas 10 mensagens'</code>: só elas (mensagens, não turnos);</li>
          <li><code>'resumo a cada 10 turnos'</code>: o resumo (<code>T_RESUMO</code> tokens), se já existe, e as mensagens posteriores a ele. No começo dos turnos 11 e 21, uma chamada a mais resume tudo até ali. A entrada dela entra na conta: o resumo anterior, se houver, e as mensagens ainda não resumidas, sem o <code>SISTEMA</code>. Um fato já resumido é acertado se <code>resumo_lembra(conversa['id'], turno_do_fato)</code>.</li>
        </ul>
        <p>Escreva ${nome('simular(conversa, politica)')}, que devolve a tupla (soma dos tokens de entrada, fração de perguntas acertadas). O dicionário ${nome('memoria')} leva o nome de cada política à tupla das duas médias em <code>CONV</code>, com o acerto de 0 a 1.</p>
      `,
      ...continuar(
        'CONV = gerar_conversas()',
        py`
        def simular(conversa, politica):
            tokens = acertos = resumido_ate = 0
            mensagens = []  # pares (turno, tokens)
            for t in range(1, conversa['turnos'] + 1):
                resumo = T_RESUMO if resumido_ate else 0
                contexto = [m for m in mensagens if m[0] > resumido_ate]
                if politica == 'últimas 10 mensagens':
                    contexto = contexto[-10:]
                elif politica == 'resumo a cada 10 turnos' and t > 1 and (t - 1) % 10 == 0:
                    tokens += resumo + sum(tamanho for _, tamanho in contexto)  # a chamada que resume
                    resumido_ate, resumo, contexto = t - 1, T_RESUMO, []
                tokens += SISTEMA + resumo + sum(tamanho for _, tamanho in contexto) + T_USUARIO
                if t in conversa['perguntas']:
                    fato = conversa['perguntas'][t]
                    no_contexto = any(turno == fato for turno, _ in contexto)
                    acertos += no_contexto or (fato <= resumido_ate and resumo_lembra(conversa['id'], fato))
                mensagens += [(t, T_USUARIO), (t, T_ASSISTENTE)]
            return tokens, acertos / len(conversa['perguntas'])

        memoria = {}
        for politica in ['histórico completo', 'últimas 10 mensagens', 'resumo a cada 10 turnos']:
            memoria[politica] = tuple(np.mean([simular(c, politica) for c in CONV], axis=0).tolist())
        print(memoria)
      `,
      ),
      dica: 'Guarde as mensagens como pares (turno, tokens) e anote até que turno já foi resumido. As mensagens do turno t só entram na lista depois de contada a entrada dele.',
      verificacao: py`
        ${REF}
        _completo, _janela, _resumo = 'histórico completo', 'últimas 10 mensagens', 'resumo a cada 10 turnos'
        _checar('histórico completo: 108.150 tokens, a conta à mão',
                lambda: memoria[_completo][0] == 108150 and memoria[_completo][1] == 1)
        _checar('a janela esquece os fatos antigos', lambda: memoria[_janela][1] == 0)
        _checar('o resumo gasta metade e lembra mais de 75%',
                lambda: memoria[_resumo][0] < 0.55 * 108150 and memoria[_resumo][1] > 0.75)
        _checar('memoria confere', lambda: all(
            abs(memoria[politica][0] - tokens) < 1 and abs(100 * memoria[politica][1] - acerto) < 0.6
            for politica, (tokens, acerto) in ${JSON.stringify(memoria)}.items()))
      `,
    },
    {
      titulo: 'O tamanho dos checkpoints',
      enunciado: html`
        <p>Um checkpointer que grava o estado inteiro a cada passo guarda a mesma mensagem dezenas de vezes. A alternativa é gravar só o que mudou, o <em>delta</em>. <code>mensagens_da_conversa</code>, já escrita, devolve as 60 mensagens de uma conversa. Escreva:</p>
        <ul>
          <li>${nome('checkpoints_da_conversa(conversa)')}: devolve duas listas, <code>(completos, deltas)</code>, com um item para cada mensagem. O completo é <code>{'messages': [todas até ali]}</code>, e o delta, <code>{'messages': [só a nova]}</code>;</li>
          <li>${nome('reconstruir(deltas, k)')}: junta os k primeiros deltas e devolve o estado depois de k mensagens, no formato do completo.</li>
        </ul>
        <p>Para <code>CONV[0]</code>, crie ${nome('bytes_completo')} e ${nome('bytes_delta')}, as somas de <code>len(json.dumps(item))</code> sobre os itens de cada lista, e ${nome('razao')}, o primeiro dividido pelo segundo.</p>
      `,
      ...continuar(
        py`
        def mensagens_da_conversa(conversa):
            mensagens = []
            for _ in range(conversa['turnos']):  # umas 4 letras por token
                mensagens.append({'role': 'user', 'content': 'u' * (4 * T_USUARIO)})
                mensagens.append({'role': 'assistant', 'content': 'a' * (4 * T_ASSISTENTE)})
            return mensagens
      `,
        py`
        def checkpoints_da_conversa(conversa):
            estado, completos, deltas = {'messages': []}, [], []
            for mensagem in mensagens_da_conversa(conversa):
                estado = {'messages': estado['messages'] + [mensagem]}
                completos.append(estado)
                deltas.append({'messages': [mensagem]})
            return completos, deltas

        def reconstruir(deltas, k):
            return {'messages': [mensagem for delta in deltas[:k] for mensagem in delta['messages']]}

        COMPLETOS, DELTAS = checkpoints_da_conversa(CONV[0])
        bytes_completo = sum(len(json.dumps(estado)) for estado in COMPLETOS)
        bytes_delta = sum(len(json.dumps(delta)) for delta in DELTAS)
        razao = bytes_completo / bytes_delta
        print(f'completo {bytes_completo / 1000:.0f} kB, delta {bytes_delta / 1000:.1f} kB, razão {razao:.1f}')
      `,
      ),
      dica: 'Cada estado completo precisa de uma lista nova. Com append numa lista só, os 60 acabam iguais ao último.',
      verificacao: py`
        ${REF}
        try:
            COMPLETOS, DELTAS = checkpoints_da_conversa(CONV[0])
        except Exception:
            COMPLETOS, DELTAS = [], []
        _checar('reconstruir dá o mesmo estado',
                lambda: all([*reconstruir(DELTAS, k)['messages']] == [*COMPLETOS[k - 1]['messages']] for k in (37, 60)))
        _checar('60 checkpoints', lambda: len(COMPLETOS) == len(DELTAS) == 60)
        _checar('perto de (60 + 1) ÷ 2 vezes maior', lambda: 25 < razao < 31)
        _checar('bytes_completo, bytes_delta e razao conferem', lambda: abs(bytes_completo / 1000 - ${tamanho.completoKb}) < 2
                and abs(bytes_delta / 1000 - ${tamanho.deltaKb}) < 0.3 and abs(razao - ${tamanho.razao}) < 0.5)
      `,
    },
    {
      titulo: 'Viagem no tempo: corrigir um nó',
      enunciado: html`
        <p>Acharam um defeito: nos reembolsos, <code>responder</code> esquece de citar o prazo. Com os checkpoints de cada execução, dá para refazer só a parte que depende do nó corrigido. No LangGraph, é o que fazem <code>get_state_history</code> e um <code>invoke</code> a partir de um checkpoint.</p>
        <ol>
          <li>Monte ${nome('g_fix')}, igual a <code>g</code>, mas com a função <code>responder_corrigido</code> no nó <code>'responder'</code>. O <code>g</code> continua como está.</li>
          <li>Rode os tickets de <code>TK</code> em <code>g</code>. O dicionário ${nome('historico')} leva cada id à sua lista de checkpoints. Ela começa pelo checkpoint 0, que você mesmo cria: <code>{'passo': 0, 'estado': {'ticket': t, 'log': []}, 'proximo': ['classificar']}</code>.</li>
          <li>A lista ${nome('afetados')} tem os tickets de <code>'tipo'</code> <code>'reembolso'</code>. Rode-os em <code>g_fix</code> desde o início e conte as chamadas ao modelo em ${nome('chamadas_do_inicio')}. Rode-os de novo, agora a partir do <em>primeiro</em> checkpoint cujo <code>'proximo'</code> é <code>['responder']</code>, e conte em ${nome('chamadas_do_checkpoint')}. Para contar, veja quanto <code>USO['chamadas']</code> cresceu.</li>
          <li>${nome('iguais')} é <code>True</code> se a <code>'resposta'</code> final de cada ticket é a mesma dos dois jeitos; senão, <code>False</code>.</li>
        </ol>
      `,
      esqueleto: '',
      codigo: py`
        g_fix = copy.deepcopy(g)
        g_fix.no('responder', responder_corrigido)

        historico = {}
        for t in TK:
            historico[t['id']] = [{'passo': 0, 'estado': {'ticket': t, 'log': []}, 'proximo': ['classificar']}]
            g.rodar({'ticket': t, 'log': []}, checkpoints=historico[t['id']])

        def refazer(checkpoints):
            antes = USO['chamadas']
            finais = [g_fix.rodar(copy.deepcopy(c['estado']), inicio=c['proximo'])[0] for c in checkpoints]
            return [final['resposta'] for final in finais], USO['chamadas'] - antes

        afetados = [t for t in TK if t['tipo'] == 'reembolso']
        do_inicio, chamadas_do_inicio = refazer([historico[t['id']][0] for t in afetados])
        do_checkpoint, chamadas_do_checkpoint = refazer(
            [next(c for c in historico[t['id']] if c['proximo'] == ['responder']) for t in afetados])
        iguais = do_inicio == do_checkpoint
        print(len(afetados), chamadas_do_inicio, chamadas_do_checkpoint, iguais)
      `,
      dica: "copy.deepcopy(g) dá um grafo que você pode alterar sem mexer em g. Retome com g_fix.rodar(c['estado'], inicio=c['proximo']). Um ticket difícil passa duas vezes por responder: o checkpoint certo é o primeiro.",
      verificacao: py`
        ${REF}
        _reembolsos = [t for t in TK if t['tipo'] == 'reembolso']
        _checar('o mesmo resultado', lambda: iguais == True)
        _checar('corrigiu: a resposta cita o prazo',
                lambda: 'prazo' in g_fix.rodar({'ticket': _reembolsos[0], 'log': []})[0]['resposta'])
        _checar('do checkpoint, menos da metade das chamadas', lambda: chamadas_do_checkpoint < 0.5 * chamadas_do_inicio)
        _checar('2 chamadas poupadas por ticket (classificar e consultar)',
                lambda: chamadas_do_inicio - chamadas_do_checkpoint == 2 * len(_reembolsos))
        _checar('chamadas_do_inicio e chamadas_do_checkpoint conferem',
                lambda: (chamadas_do_inicio, chamadas_do_checkpoint) == (${viagem.doInicio}, ${viagem.doCheckpoint}))
        _checar('historico confere: o checkpoint 0 e mais um por passo', lambda: all(
            [c['passo'] for c in historico[t['id']]] == list(range(3 + (t['tipo'] != 'duvida') + 2 * t['dificil'])) for t in TK))
        _checar('g confere: continua com o responder antigo, que não cita o prazo',
                lambda: 'prazo' not in g.rodar({'ticket': _reembolsos[0], 'log': []})[0]['resposta'])
        _checar('afetados confere: os tickets de reembolso inteiros, e não só os ids',
                lambda: sorted(t['id'] for t in afetados) == [t['id'] for t in _reembolsos])
      `,
    },
  ],
});
