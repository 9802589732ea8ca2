/*
 * Builds a guided Python project in which the student writes an agent loop around a simulated
 * model and extends it stage by stage. The setup code supplies the simulator, each stage adds its
 * text, starting code and solution, and each check reruns a separate reference loop over the same
 * 300 tasks to compare results. The simulator seeds its draws from the task and the state of the
 * run, so both loops see identical behaviour and can be compared task by task. The figures in
 * medidas are typed in, not computed here, so a change to the simulator, prices or limits means
 * measuring them again.
 */
import { continuar, montarProjeto, REF as PERTO } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo cita do projeto. As taxas estão em porcentagem; `mil` são milhares de tokens de entrada por tarefa. */
export const medidas = {
  tarefas: { todas: 300, fixas: 151, abertas: 149, arriscadas: 88 },
  porTamanho: { '2-3': 95.1, '4-5': 88.8, '6-7': 87.1, '8-10': 57.8 },
  porLimite: {
    4: { sucesso: 37.3, mil: 7.7 },
    6: { sucesso: 62.7, mil: 11 },
    8: { sucesso: 72.3, mil: 13.3 },
    12: { sucesso: 84, mil: 16 },
    20: { sucesso: 86, mil: 18.5 },
    40: { sucesso: 87, mil: 24.8 },
  },
  tokensAMaisDe12a40: 55,
  comAviso: { sucesso: 88, mil: 15.2, economia: 38.7 },
  compactacao: { longas: 57, nasLongas: 38.5, emTodas: 10.3, perda: 3.7 },
  rodadas: { emMedia: 87.2, emTodas: 63.3, emAlguma: 99.3, seIndependentes: 57.7 },
  /** Os custos, em dólares, são por tarefa e por tarefa resolvida. */
  desenhos: {
    agente: { sucesso: 88, custo: 0.058, porResolvida: 0.0659 },
    verificado: { sucesso: 99, custo: 0.0681, porResolvida: 0.0688 },
    workflow: { sucesso: 62.3, custo: 0.0093, porResolvida: 0.0149 },
    roteador: { sucesso: 95, custo: 0.0495, porResolvida: 0.0522 },
  },
  respostasErradas: { vistas: 39, pegas: 36 },
  aprovacao: { indevidasSem: 20, indevidasCom: 0, pedidosPorMil: 357, sucessoSem: 99, sucessoCom: 99 },
};

/**
 * Every draw is seeded from the task, history length, round and compaction flag, so rodar(t, 4)
 * replays the first four steps of rodar(t, 40). The order of the r.rand() calls matters: moving or
 * adding one changes later outcomes and the measured rates. One generator is shared, so a caller
 * must finish drawing before _rng runs again. _faltam counts the ok records and skips that many
 * actions. With 10 records, the wrong-tool chance is 0.05 + 0.006 * 10 = 0.11, or 0.074 when
 * compacted. The underscored aliases at the end keep the checks working if the student redefines
 * the public names.
 */
const SETUP = py`
  import zlib

  import numpy as np

  _FERR = ['buscar_cliente', 'ler_pedido', 'consultar_estoque', 'calcular_frete',
           'buscar_politica', 'ler_fatura', 'consultar_entrega', 'calcular_reembolso']
  _ARRISCADAS = ['enviar_email', 'emitir_reembolso']
  ARRISCADAS = set(_ARRISCADAS)

  _GERADOR = np.random.RandomState(0)

  def _rng(*partes):
      """Um gerador que só depende das partes. Vale até a próxima chamada: semear de novo é bem mais barato que criar outro."""
      _GERADOR.seed(zlib.crc32('|'.join(map(str, partes)).encode('utf-8')))
      return _GERADOR

  def gerar_tarefas(n=300, semente=0):
      r, tarefas = np.random.RandomState(semente), []
      for i in range(n):
          tipo = 'fixa' if r.rand() < 0.55 else 'aberta'
          if tipo == 'fixa':
              acoes = ['buscar_cliente', 'ler_pedido', 'consultar_entrega']
          else:
              acoes = r.choice(_FERR, r.randint(2, 10)).tolist()
          arriscada = r.rand() < 0.3
          if arriscada:
              acoes.append(str(r.choice(_ARRISCADAS)))
          tarefas.append({'id': i, 'tipo': tipo, 'acoes': acoes, 'arriscada': arriscada})
      return tarefas

  def _faltam(tarefa, historico):
      return tarefa['acoes'][len([h for h in historico if h['ok']]):]

  def llm_agente(t, historico, rodada=0, compactado=False):
      """O próximo passo do agente: uma ação ou a resposta."""
      faltam, n = _faltam(t, historico), len(historico)
      r = _rng(t['id'], n, rodada, bool(compactado))
      ultimo = historico[-1] if historico else None

      # Quem entrou num laço quase nunca sai sozinho.
      if ultimo and ultimo.get('laco') and not ultimo.get('aviso') and r.rand() < 0.93:
          return {'tipo': 'acao', 'acao': ultimo['acao'], 'laco': True}
      if not faltam:
          resumo_perdeu_um_fato = compactado and n > 4 and r.rand() < 0.06
          return {'tipo': 'resposta', 'certa': not resumo_perdeu_um_fato}
      # Responde antes da hora, ou começa a se repetir.
      if ultimo and r.rand() < 0.012 * len(faltam):
          return {'tipo': 'resposta', 'certa': False}
      if ultimo and r.rand() < 0.03:
          return {'tipo': 'acao', 'acao': ultimo['acao'], 'laco': True}
      # Erra de ferramenta, um pouco mais quando o histórico é longo.
      if r.rand() < 0.05 + 0.006 * (min(n, 4) if compactado else n):
          erradas = _ARRISCADAS if r.rand() < 0.2 else [f for f in _FERR if f != faltam[0]]
          return {'tipo': 'acao', 'acao': erradas[r.randint(len(erradas))]}
      return {'tipo': 'acao', 'acao': faltam[0]}

  def executar(t, historico, passo):
      """O registro de uma ação: ok diz se era a que faltava."""
      ok = _faltam(t, historico)[:1] == [passo['acao']]
      return {'acao': passo['acao'], 'ok': ok, 'laco': passo.get('laco', False)}

  def classificar(t):
      if _rng('cls', t['id']).rand() < 0.95:
          return t['tipo']
      return 'aberta' if t['tipo'] == 'fixa' else 'fixa'

  def workflow(t):
      chance = 0.97 if t['tipo'] == 'fixa' else 0.30
      return {'ok': _rng('wf', t['id']).rand() < chance, 'chamadas': 2, 'tokens': 2000}

  def verificador(t, historico, rodada=0):
      """Diante de uma resposta errada: True se percebeu o erro."""
      return _rng('verif', t['id'], len(historico), rodada).rand() < 0.9

  def humano_aprova(t, acao, era_a_certa):
      return bool(era_a_certa) or _rng('humano', t['id'], acao).rand() < 0.05

  _gerar_tarefas, _llm_agente, _executar = gerar_tarefas, llm_agente, executar
  _classificar, _workflow, _verificador, _humano_aprova = classificar, workflow, verificador, humano_aprova
`;

/** O agente refeito à parte, com as peças de todas as etapas, para conferir o do estudante tarefa por tarefa. */
const REF = py`
  ${PERTO}
  _T = _gerar_tarefas()
  E0, DELTA = 1200, 550  # rodar os lê, e o estudante pode ter dado outro uso a estes nomes

  def _agente(t, max_passos=40, rodada=0, detectar=False, janela=None, verificar=False, aprovar=False):
      h, r = [], {'ok': False, 'chamadas': 0, 'tokens': 0, 'motivo': 'limite', 'indevidas': 0, 'pedidos': 0}
      while r['chamadas'] < max_passos:
          r['chamadas'] += 1
          r['tokens'] += 1200 + (550 * janela + 300 if janela and len(h) > janela else 550 * len(h))
          passo = _llm_agente(t, h, rodada, janela is not None)
          if passo['tipo'] == 'resposta':
              if passo['certa'] or not (verificar and _verificador(t, h, rodada)):
                  return {**r, 'ok': passo['certa'], 'motivo': 'resposta'}
              h.append({'acao': 'verificar', 'ok': False, 'laco': False})
              continue
          feito = _executar(t, h, passo)
          if feito['acao'] in _ARRISCADAS:
              r['pedidos'] += aprovar
              if aprovar and not _humano_aprova(t, feito['acao'], feito['ok']):
                  h.append({**feito, 'laco': False})
                  continue
              r['indevidas'] += not feito['ok']
          h.append(feito)
          if detectar and [x['acao'] for x in h[-3:]] == [feito['acao']] * 3 and 'aviso' not in h[-2]:
              feito['aviso'] = True
      return r

  def _execucoes(**opcoes):
      return [_agente(t, **opcoes) for t in _T]

  def _media(execucoes, campo):
      return sum(r[campo] for r in execucoes) / len(execucoes)

  def _igual(funcao, execucoes, campos=('ok', 'chamadas', 'tokens', 'motivo')):
      return all(dele[c] == r[c] for dele, r in zip(map(funcao, _T), execucoes) for c in campos)

  def _dolares(r):
      return (3 * r['tokens'] + 15 * 150 * r['chamadas']) / 1e6
`;

/**
 * Stops inside the body of rodar, so whatever is appended must continue that body; the first
 * stage's skeleton and its solution both do. Later stages reuse these constants and T. The
 * reference code repeats the same numbers as literals, so changing a size or price here without
 * changing it there makes correct answers fail. Three right actions and then an answer take four
 * calls: 1200 + 1750 + 2300 + 2850 = 8100 input tokens, which cost 0.0243, plus 4 * 150 output
 * tokens at 0.009, giving US$ 0.0333.
 */
const COMECO = py`
  E0, DELTA, SAIDA = 1200, 550, 150  # tokens: primeira entrada, cada registro, cada saída
  P_IN, P_OUT = 3 / 1e6, 15 / 1e6  # US$ por token de entrada e de saída (ilustrativos)
  T = gerar_tarefas()
  print(T[0])

  def rodar(t, max_passos=40, rodada=0):
      historico, tokens = [], 0
`;

/**
 * Stage order matters, because solutions use names from earlier ones: media from the first,
 * avisar_do_laco from the third, custo and V from the sixth. The fourth turns detection on by
 * default, and later calls to rodar(t) rely on that. In the second, 12 steps qualify right on the
 * edge: 84% against 87% minus 3 points. In the seventh, classification costs 30 * P_IN = 0.00009
 * per task; charging it on only about half the tasks would be off by roughly 0.00005, inside the
 * default margin of 0.00006, so the router check passes a tighter 0.00001.
 */
export default montarProjeto({
  prefixo: 'pagt',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O laço do agente e os erros que se acumulam',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma loja quer entregar o atendimento a um agente. Antes, você vai medi-lo nas 300 tarefas
          de <code>gerar_tarefas()</code>. Cada uma traz em <code>'acoes'</code> as ferramentas de que precisa, na ordem. As
          <em>fixas</em> pedem sempre as mesmas três consultas; as <em>abertas</em>, de 2 a 9 ações quaisquer. Cerca de 30%,
          dos dois tipos, terminam com mais uma ação, arriscada: <code>enviar_email</code> ou <code>emitir_reembolso</code>.
        </p>
        <p>
          O modelo é simulado, com defeitos que os de verdade também têm: erra de ferramenta, entra em laço e responde antes
          da hora. Já existem o numpy, como <code>np</code>, e duas funções:
        </p>
        <ul>
          <li>
            <code>llm_agente(t, historico, rodada)</code> devolve o próximo passo: <code>{'tipo': 'acao', 'acao': …}</code> ou
            <code>{'tipo': 'resposta', 'certa': …}</code>. Outra <code>rodada</code> dá outros sorteios.
          </li>
          <li>
            <code>executar(t, historico, passo)</code> faz a ação e devolve o registro dela, um dicionário. Pôr o registro no
            histórico é com você.
          </li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> complete <strong><code>rodar(t, max_passos=40, rodada=0)</code></strong>. O histórico
          inteiro vai em toda chamada, então some <code>E0 + DELTA * len(historico)</code> aos tokens <em>antes</em> de cada
          uma. Se vier uma ação, execute-a, guarde o registro e continue. Devolva um dicionário com:
        </p>
        <ul>
          <li><code>'ok'</code>: o <code>'certa'</code> da resposta, ou <code>False</code> se os passos acabaram;</li>
          <li><code>'chamadas'</code>: quantas vezes o modelo foi chamado, contando a da resposta;</li>
          <li><code>'tokens'</code>: a soma dos tokens de entrada;</li>
          <li><code>'motivo'</code>: <code>'resposta'</code> ou <code>'limite'</code>.</li>
        </ul>
        <p>
          Depois crie <strong><code>sucesso</code></strong>, a fração das tarefas de <code>T</code> que dão certo, e
          <strong><code>por_tamanho</code></strong>, um dicionário com essa fração em cada faixa de
          <code>len(t['acoes'])</code>: <code>'2-3'</code>, <code>'4-5'</code>, <code>'6-7'</code> e <code>'8-10'</code>. Neste
          projeto, toda taxa vai de 0 a 1, e nada é arredondado.
        </p>
      `,
      esqueleto: `${COMECO}    pass\n`,
      dica: 'Use for p in range(1, max_passos + 1): na resposta, p é o número de chamadas. O return do limite fica depois do laço. Para as faixas, escreva uma função com if e elif.',
      codigo: py`
        ${COMECO}
            for p in range(1, max_passos + 1):
                tokens += E0 + DELTA * len(historico)
                passo = llm_agente(t, historico, rodada)
                if passo['tipo'] == 'resposta':
                    return {'ok': passo['certa'], 'chamadas': p, 'tokens': tokens, 'motivo': 'resposta'}
                historico.append(executar(t, historico, passo))
            return {'ok': False, 'chamadas': max_passos, 'tokens': tokens, 'motivo': 'limite'}

        def media(execucoes, campo):
            return float(np.mean([r[campo] for r in execucoes]))

        def faixa(t):
            n = len(t['acoes'])
            if n <= 3:
                return '2-3'
            elif n <= 5:
                return '4-5'
            elif n <= 7:
                return '6-7'
            return '8-10'

        R = [rodar(t) for t in T]
        sucesso = media(R, 'ok')
        por_tamanho = {f: media([r for t, r in zip(T, R) if faixa(t) == f], 'ok')
                       for f in ['2-3', '4-5', '6-7', '8-10']}
        print(f'sucesso: {sucesso:.1%}', {f: round(taxa, 4) for f, taxa in por_tamanho.items()})
      `,
      verificacao: py`
        ${REF}
        _R = _execucoes()
        _checar('uma tarefa curta dá certo',
                lambda: rodar(_T[0])['ok'] in (True, False) and rodar(_T[0])['chamadas'] >= 2)
        _checar('os tokens crescem com o histórico',
                lambda: rodar(_T[0])['tokens'] == sum(1200 + 550 * i for i in range(rodar(_T[0])['chamadas'])))
        _checar('sucesso de uns 87%', lambda: 0.84 < sucesso < 0.90)
        _checar('tarefas longas falham mais', lambda: por_tamanho['2-3'] > 0.9 and por_tamanho['8-10'] < 0.7)
        _checar('rodar confere, também com um limite de 5 passos e em outra rodada',
                lambda: _igual(rodar, _R) and _igual(lambda t: rodar(t, 5, 1), _execucoes(max_passos=5, rodada=1)))
        _checar('por_tamanho confere nas quatro faixas',
                lambda: all(_perto(por_tamanho[f'{a}-{b}'],
                                   _media([r for t, r in zip(_T, _R) if a <= len(t['acoes']) <= b], 'ok'), 1e-3)
                            for a, b in [(2, 3), (4, 5), (6, 7), (8, 10)]))
      `,
    },
    {
      titulo: 'O limite de passos',
      enunciado: html`
        <p>
          O 40 foi um chute. Um limite alto deixa um agente perdido gastar à vontade. Um limite baixo corta tarefas que iam dar
          certo. Meça os dois lados, com os limites 4, 6, 8, 12, 20 e 40, e crie:
        </p>
        <ul>
          <li>
            <strong><code>curva</code></strong>: um dicionário que leva cada limite <code>m</code> ao par (sucesso, média de
            tokens por tarefa) de <code>rodar(t, m)</code> nas 300 tarefas;
          </li>
          <li>
            <strong><code>limite_escolhido</code></strong>: o menor limite que perde no máximo 3 pontos, isto é, cujo sucesso é
            <code>&gt;= curva[40][0] - 0.03</code>. Compare assim mesmo: um dos limites fica bem na fronteira, e ele vale.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          curva = {}
        `,
        py`
          for m in [4, 6, 8, 12, 20, 40]:
              execucoes = [rodar(t, m) for t in T]
              curva[m] = (media(execucoes, 'ok'), media(execucoes, 'tokens'))
              print(f'limite {m}: sucesso {curva[m][0]:.1%}, {curva[m][1]:.0f} tokens por tarefa')
          limite_escolhido = min(m for m in curva if curva[m][0] >= curva[40][0] - 0.03)
          print('limite escolhido:', limite_escolhido)
        `,
      ),
      dica: "A função media, da etapa 1, dá os dois números: media(execucoes, 'ok') e media(execucoes, 'tokens'). As tarefas que falharam também entram na média de tokens.",
      verificacao: py`
        ${REF}
        _checar('limite 4 corta a maioria', lambda: curva[4][0] < 0.5)
        _checar('o sucesso sobe com o limite', lambda: curva[4][0] < curva[8][0] < curva[12][0] <= curva[40][0])
        _checar('com 40, os tokens são bem maiores que com 12', lambda: curva[40][1] > 1.3 * curva[12][1])
        _checar('limite escolhido', lambda: limite_escolhido == 12)
        _por_limite = {m: _execucoes(max_passos=m) for m in (4, 6, 8, 12, 20, 40)}
        _checar('curva confere nos seis limites',
                lambda: all(_perto(curva[m][0], _media(e, 'ok'), 1e-3) and _perto(curva[m][1], _media(e, 'tokens'), 1)
                            for m, e in _por_limite.items()))
      `,
    },
    {
      titulo: 'Detectar o laço',
      enunciado: html`
        <p>
          De 12 para 40 passos, o sucesso quase não sobe, e os tokens sobem ${medidas.tokensAMaisDe12a40}%. Quem gasta são os
          agentes presos num laço, repetindo uma ação. Em produção, o remédio é uma mensagem ao modelo: "você repetiu a mesma
          ação três vezes; mude de abordagem". Aqui, ela é uma marca no registro.
        </p>
        <p>
          Redefina <strong><code>rodar(t, max_passos=40, rodada=0, detectar=False)</code></strong>. Com
          <code>detectar</code>, logo depois de guardar um registro, ponha nele <code>'aviso': True</code> se:
        </p>
        <ul>
          <li>o histórico tem pelo menos 3 registros, e os três últimos têm a mesma <code>'acao'</code>;</li>
          <li>e o penúltimo não tem <code>'aviso'</code>, para não avisar duas vezes seguidas.</li>
        </ul>
        <p>
          O aviso não encerra a execução. Com 40 passos, crie as médias nas 300 tarefas, sem e com a detecção:
          <strong><code>tokens_sem</code></strong>, <strong><code>tokens_com</code></strong>,
          <strong><code>sucesso_sem</code></strong> e <strong><code>sucesso_com</code></strong>.
        </p>
      `,
      esqueleto: '',
      dica: "O modelo simulado lê a marca no último registro: historico[-1]['aviso'] = True. Como a chave pode faltar, leia a do penúltimo com .get('aviso').",
      codigo: py`
        def avisar_do_laco(historico):
            if len(historico) >= 3:
                a, b, c = historico[-3:]
                if a['acao'] == b['acao'] == c['acao'] and not b.get('aviso'):
                    c['aviso'] = True

        def rodar(t, max_passos=40, rodada=0, detectar=False):
            historico, tokens = [], 0
            for p in range(1, max_passos + 1):
                tokens += E0 + DELTA * len(historico)
                passo = llm_agente(t, historico, rodada)
                if passo['tipo'] == 'resposta':
                    return {'ok': passo['certa'], 'chamadas': p, 'tokens': tokens, 'motivo': 'resposta'}
                historico.append(executar(t, historico, passo))
                if detectar:
                    avisar_do_laco(historico)
            return {'ok': False, 'chamadas': max_passos, 'tokens': tokens, 'motivo': 'limite'}

        sem_aviso = [rodar(t) for t in T]
        com_aviso = [rodar(t, detectar=True) for t in T]
        tokens_sem, tokens_com = media(sem_aviso, 'tokens'), media(com_aviso, 'tokens')
        sucesso_sem, sucesso_com = media(sem_aviso, 'ok'), media(com_aviso, 'ok')
        print(f'sem aviso: sucesso {sucesso_sem:.1%}, {tokens_sem:.0f} tokens por tarefa')
        print(f'com aviso: sucesso {sucesso_com:.1%}, {tokens_com:.0f} tokens por tarefa')
      `,
      verificacao: py`
        ${REF}
        _sem, _com = _execucoes(), _execucoes(detectar=True)
        _checar('o aviso corta mais de 30% dos tokens', lambda: tokens_com < 0.7 * tokens_sem)
        _checar('sem perder sucesso', lambda: sucesso_com >= sucesso_sem)
        _checar('rodar confere, sem e com a detecção',
                lambda: _igual(lambda t: rodar(t, detectar=False), _sem) and _igual(lambda t: rodar(t, detectar=True), _com))
        _checar('as quatro médias conferem',
                lambda: _perto(tokens_sem, _media(_sem, 'tokens'), 1) and _perto(tokens_com, _media(_com, 'tokens'), 1)
                and _perto(sucesso_sem, _media(_sem, 'ok'), 1e-3) and _perto(sucesso_com, _media(_com, 'ok'), 1e-3))
      `,
    },
    {
      titulo: 'Compactar o histórico',
      enunciado: html`
        <p>
          Cada chamada relê tudo o que veio antes, e por isso o custo cresce com o quadrado do número de passos. Compactar é
          mandar só os últimos registros e um resumo do resto. Redefina
          <strong><code>rodar(t, max_passos=40, rodada=0, detectar=True, janela=None)</code></strong>, agora com a detecção
          ligada por padrão. Quando há uma <code>janela</code>:
        </p>
        <ul>
          <li>
            se o histórico tem <em>mais</em> de <code>janela</code> registros, a chamada custa
            <code>E0 + DELTA * janela + RESUMO</code>; se não, custa o de sempre;
          </li>
          <li>
            <code>llm_agente</code> recebe <code>compactado=True</code> em todas as chamadas, desde a primeira. Não corte a
            lista: o simulador precisa dela inteira e imita sozinho o resumo, que às vezes perde um fato.
          </li>
        </ul>
        <p>
          Rode as 300 tarefas sem janela (<code>cheio</code>) e com janela 4 (<code>compacto</code>). São <em>longas</em> as
          que levaram 8 chamadas ou mais em <code>cheio</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>economia_longas</code></strong>: 1 − (média de tokens em <code>compacto</code> ÷ média em
            <code>cheio</code>), com as mesmas tarefas longas nas duas médias;
          </li>
          <li><strong><code>economia_todas</code></strong>: a mesma conta, com todas as tarefas;</li>
          <li><strong><code>perda</code></strong>: o sucesso de <code>cheio</code> menos o de <code>compacto</code>.</li>
        </ul>
        <p>
          Leia <code>economia_longas</code> com um pé atrás. Algumas tarefas só foram longas por azar, e a execução compactada
          faz outros sorteios: elas encurtariam de qualquer jeito. O artigo separa as duas coisas.
        </p>
      `,
      ...continuar(
        py`
          RESUMO = 300  # tokens do resumo do que saiu da janela
        `,
        py`
          def rodar(t, max_passos=40, rodada=0, detectar=True, janela=None):
              historico, tokens = [], 0
              compactado = janela is not None
              for p in range(1, max_passos + 1):
                  if compactado and len(historico) > janela:
                      tokens += E0 + DELTA * janela + RESUMO
                  else:
                      tokens += E0 + DELTA * len(historico)
                  passo = llm_agente(t, historico, rodada, compactado=compactado)
                  if passo['tipo'] == 'resposta':
                      return {'ok': passo['certa'], 'chamadas': p, 'tokens': tokens, 'motivo': 'resposta'}
                  historico.append(executar(t, historico, passo))
                  if detectar:
                      avisar_do_laco(historico)
              return {'ok': False, 'chamadas': max_passos, 'tokens': tokens, 'motivo': 'limite'}

          cheio = [rodar(t) for t in T]
          compacto = [rodar(t, janela=4) for t in T]
          longas = [i for i, r in enumerate(cheio) if r['chamadas'] >= 8]
          economia_longas = 1 - (media([compacto[i] for i in longas], 'tokens')
                                 / media([cheio[i] for i in longas], 'tokens'))
          economia_todas = 1 - media(compacto, 'tokens') / media(cheio, 'tokens')
          perda = media(cheio, 'ok') - media(compacto, 'ok')
          print(f'economia: {economia_longas:.1%} nas {len(longas)} longas, {economia_todas:.1%} em todas')
          print(f'perda: {100 * perda:.1f} pontos de sucesso')
        `,
      ),
      dica: 'Guarde as posições das tarefas longas de cheio e use as mesmas em compacto. A economia é uma razão entre duas médias, e não a média das razões.',
      verificacao: py`
        ${REF}
        _cheio, _compacto = _execucoes(detectar=True), _execucoes(detectar=True, janela=4)
        _economia = lambda minimo: 1 - (sum(k['tokens'] for c, k in zip(_cheio, _compacto) if c['chamadas'] >= minimo)
                                        / sum(c['tokens'] for c in _cheio if c['chamadas'] >= minimo))
        _checar('nas longas, corta mais de 30%', lambda: economia_longas > 0.30)
        _checar('no geral, bem menos', lambda: economia_todas < economia_longas / 2)
        _checar('perde um pouco de sucesso', lambda: 0 < perda < 0.08)
        _checar('rodar confere, sem janela e com janela 4',
                lambda: _igual(rodar, _cheio) and _igual(lambda t: rodar(t, janela=4), _compacto))
        _checar('as duas economias e a perda conferem',
                lambda: _perto(economia_longas, _economia(8), 1e-3) and _perto(economia_todas, _economia(0), 1e-3)
                and _perto(perda, _media(_cheio, 'ok') - _media(_compacto, 'ok'), 1e-3))
      `,
    },
    {
      titulo: 'Uma vez ou sempre? pass^k',
      enunciado: html`
        <p>
          "O agente consegue resolver esta tarefa?" é uma pergunta. "Ele a resolve toda vez?" é outra, e é a que o cliente faz.
          Rode cada tarefa com <code>rodada</code> 0, 1, 2 e 3, com a detecção ligada e sem janela. Crie:
        </p>
        <ul>
          <li>
            <strong><code>M</code></strong>: um array 300 × 4 com os <code>'ok'</code>, uma linha por tarefa e uma coluna por
            rodada;
          </li>
          <li><strong><code>pass_1</code></strong>: a média de <code>M</code>;</li>
          <li><strong><code>pass_4</code></strong>: a fração das tarefas certas nas quatro rodadas (pass^4);</li>
          <li><strong><code>pass_at_4</code></strong>: a fração das certas em pelo menos uma (pass@4).</li>
        </ul>
        <p>Compare <code>pass_4</code> com <code>pass_1 ** 4</code>, o que se esperaria se toda tarefa fosse igualmente difícil.</p>
      `,
      esqueleto: '',
      dica: 'Passe a rodada pelo nome: rodar(t, rodada=k). M.all(axis=1) e M.any(axis=1) dão um valor por tarefa.',
      codigo: py`
        M = np.array([[rodar(t, rodada=k)['ok'] for k in range(4)] for t in T])
        pass_1 = float(M.mean())
        pass_4 = float(M.all(axis=1).mean())
        pass_at_4 = float(M.any(axis=1).mean())
        print(f'pass^1 {pass_1:.1%} | pass^4 {pass_4:.1%} | pass@4 {pass_at_4:.1%}')
        print(f'pass^1 à quarta: {pass_1 ** 4:.1%}')
      `,
      verificacao: py`
        ${REF}
        _M = np.array([[_agente(t, rodada=k, detectar=True)['ok'] for k in range(4)] for t in _T])
        _checar('pass^1 perto de 87%', lambda: 0.84 < pass_1 < 0.90)
        _checar('pass^4 bem menor', lambda: pass_4 < pass_1 - 0.15)
        _checar('mas acima de pass_1 ** 4: as falhas se concentram nas tarefas difíceis', lambda: pass_4 > pass_1 ** 4)
        _checar('pass@4 quase 100%', lambda: pass_at_4 > 0.97)
        _checar('M confere: 300 tarefas por 4 rodadas', lambda: np.array_equal(M, _M))
        _checar('as três taxas conferem',
                lambda: np.allclose([pass_1, pass_4, pass_at_4],
                                    [_M.mean(), _M.all(axis=1).mean(), _M.any(axis=1).mean()], atol=1e-3))
      `,
    },
    {
      titulo: 'Verificar antes de responder',
      enunciado: html`
        <p>
          Com os laços sob controle, o agente falha porque responde antes de terminar. Ponha alguém para conferir:
          <code>verificador(t, historico, rodada)</code> devolve <code>True</code> quando <em>percebe o erro</em>, e tem 90% de
          chance de perceber. Só lhe mostre as respostas erradas: nesta simulação, as certas sempre passariam.
        </p>
        <p>
          Escreva <strong><code>rodar_verificado(t, max_passos=40, rodada=0)</code></strong>: o laço de <code>rodar</code>, com
          a detecção ligada, sem janela e com o mesmo dicionário de volta. Se o verificador pegar uma resposta errada, guarde o
          registro <code>{'acao': 'verificar', 'ok': False, 'laco': False}</code> e vá ao próximo passo, sem procurar laço.
          Qualquer outra resposta encerra a execução. Crie:
        </p>
        <ul>
          <li><strong><code>V</code></strong>: a lista dos resultados de <code>rodar_verificado</code> em <code>T</code>;</li>
          <li>
            <strong><code>sucesso_base</code></strong> e <strong><code>sucesso_verif</code></strong>: o sucesso de
            <code>rodar</code>, com a detecção, e o de <code>V</code>;
          </li>
          <li>
            <strong><code>custo_base</code></strong> e <strong><code>custo_verif</code></strong>: o custo médio por tarefa, em
            dólares. Uma execução custa <code>tokens * P_IN + chamadas * SAIDA * P_OUT</code>; o verificador sai de graça, como
            um teste escrito em código.
          </li>
        </ul>
        <p>Compare também o custo por tarefa <em>resolvida</em>: o custo dividido pelo sucesso.</p>
      `,
      esqueleto: '',
      dica: "Na resposta, teste: if not passo['certa'] and verificador(t, historico, rodada). Se der True, guarde o registro e use continue.",
      codigo: py`
        def rodar_verificado(t, max_passos=40, rodada=0):
            historico, tokens = [], 0
            for p in range(1, max_passos + 1):
                tokens += E0 + DELTA * len(historico)
                passo = llm_agente(t, historico, rodada)
                if passo['tipo'] == 'resposta':
                    if not passo['certa'] and verificador(t, historico, rodada):
                        historico.append({'acao': 'verificar', 'ok': False, 'laco': False})
                        continue
                    return {'ok': passo['certa'], 'chamadas': p, 'tokens': tokens, 'motivo': 'resposta'}
                historico.append(executar(t, historico, passo))
                avisar_do_laco(historico)
            return {'ok': False, 'chamadas': max_passos, 'tokens': tokens, 'motivo': 'limite'}

        def custo(r):
            return r['tokens'] * P_IN + r['chamadas'] * SAIDA * P_OUT

        base = [rodar(t) for t in T]
        V = [rodar_verificado(t) for t in T]
        sucesso_base, sucesso_verif = media(base, 'ok'), media(V, 'ok')
        custo_base = float(np.mean([custo(r) for r in base]))
        custo_verif = float(np.mean([custo(r) for r in V]))
        for nome, s, c in [('sem', sucesso_base, custo_base), ('com', sucesso_verif, custo_verif)]:
            print(f'{nome} verificador: {s:.1%}, US$ {c:.4f} por tarefa, US$ {c / s:.4f} por resolvida')
      `,
      verificacao: py`
        ${REF}
        _base, _V = _execucoes(detectar=True), _execucoes(detectar=True, verificar=True)
        _checar('o sucesso passa de 97%', lambda: sucesso_verif > 0.97 and sucesso_base < 0.9)
        _checar('custa mais por tarefa', lambda: custo_verif > custo_base)
        _checar('mas quase o mesmo por tarefa resolvida',
                lambda: custo_verif / sucesso_verif < 1.1 * custo_base / sucesso_base)
        _checar('rodar_verificado confere, tarefa por tarefa', lambda: _igual(rodar_verificado, _V))
        _checar('os dois sucessos e os dois custos conferem',
                lambda: all(_perto(s, _media(e, 'ok'), 1e-3) and _perto(c, np.mean([_dolares(r) for r in e]), 1e-4)
                            for s, c, e in [(sucesso_base, custo_base, _base), (sucesso_verif, custo_verif, _V)]))
        _checar('rodar_verificado confere também com um limite de 8 passos e em outra rodada',
                lambda: _igual(lambda t: rodar_verificado(t, 8, 1),
                               _execucoes(max_passos=8, rodada=1, detectar=True, verificar=True)))
      `,
    },
    {
      titulo: 'Workflow, agente ou roteador?',
      enunciado: html`
        <p>
          Metade das tarefas segue sempre o mesmo caminho. Precisava de um agente para elas? <code>workflow(t)</code> é esse
          caminho escrito em código: 2 chamadas, com 2.000 tokens de entrada e 220 de saída ao todo. Ele devolve
          <code>'ok'</code>, <code>'chamadas'</code> e <code>'tokens'</code>, e custa <code>tokens * P_IN + 220 * P_OUT</code>.
        </p>
        <p>
          Preencha <strong><code>opcoes</code></strong>, um dicionário que leva o nome de cada desenho ao par (sucesso, custo
          médio por tarefa em dólares):
        </p>
        <ul>
          <li><code>'só workflow'</code>: todas as tarefas vão ao workflow;</li>
          <li><code>'só agente'</code>: todas vão ao agente com verificador, da etapa 6;</li>
          <li>
            <code>'roteador'</code>: quando <code>classificar(t)</code> diz <code>'fixa'</code>, a tarefa vai ao workflow; as
            outras vão ao agente com verificador. Toda tarefa paga mais <code>30 * P_IN</code>, pela classificação.
          </li>
        </ul>
        <p>O classificador às vezes erra. Não espie <code>t['tipo']</code>: em produção, o pedido chega sem etiqueta.</p>
      `,
      ...continuar(
        py`
          W = [workflow(t) for t in T]
          opcoes = {}
        `,
        py`
          def custo_w(r):
              return r['tokens'] * P_IN + 220 * P_OUT

          acertos, gastos = [], []
          for t, w, v in zip(T, W, V):
              fixa = classificar(t) == 'fixa'
              acertos.append(w['ok'] if fixa else v['ok'])
              gastos.append((custo_w(w) if fixa else custo(v)) + 30 * P_IN)

          opcoes['só workflow'] = (media(W, 'ok'), float(np.mean([custo_w(w) for w in W])))
          opcoes['só agente'] = (sucesso_verif, custo_verif)
          opcoes['roteador'] = (float(np.mean(acertos)), float(np.mean(gastos)))
          print('desenho, sucesso, US$ por tarefa, US$ por resolvida')
          for nome, (s, c) in opcoes.items():
              print(f'{nome} {s:.3f} {c:.4f} {c / s:.4f}')
        `,
      ),
      dica: 'Não rode o agente de novo: os resultados estão em V. Percorra zip(T, W, V) e, em cada tarefa, fique com um dos dois resultados e com o custo dele.',
      verificacao: py`
        ${REF}
        _w = [(_workflow(t)['ok'], 0.0093) for t in _T]
        _v = [(r['ok'], _dolares(r)) for r in _execucoes(detectar=True, verificar=True)]
        _rota = [w if _classificar(t) == 'fixa' else v for t, w, v in zip(_T, _w, _v)]
        _bate = lambda nome, pares, extra=0, margem=6e-5: (_perto(opcoes[nome][0], np.mean(pares, axis=0)[0], 1e-3)
                                                           and _perto(opcoes[nome][1], np.mean(pares, axis=0)[1] + extra, margem))
        _checar('o workflow sozinho falha nas abertas', lambda: opcoes['só workflow'][0] < 0.7)
        _checar('o roteador custa bem menos que o agente', lambda: opcoes['roteador'][1] < 0.8 * opcoes['só agente'][1])
        _checar('perdendo pouco sucesso', lambda: opcoes['roteador'][0] > opcoes['só agente'][0] - 0.06)
        _checar('os pares do workflow e do agente conferem', lambda: _bate('só workflow', _w) and _bate('só agente', _v))
        # Cobrar a classificação só num dos dois caminhos daria uns US$ 0,00005 a menos.
        _checar('o par do roteador confere, com classificar e o custo da classificação em toda tarefa',
                lambda: _bate('roteador', _rota, 9e-5, 1e-5))
      `,
    },
    {
      titulo: 'Aprovação humana nas ações arriscadas',
      enunciado: html`
        <p>
          Uma consulta errada custa alguns tokens. Um reembolso errado custa dinheiro, mesmo que a tarefa termine bem. Escreva
          <strong><code>rodar_seguro(t, aprovar, max_passos=40, rodada=0)</code></strong>: o laço de
          <code>rodar_verificado</code>, com uma regra a mais. Peça o registro a <code>executar</code>; aqui, a ação só vale
          quando ele entra no histórico. Se a <code>'acao'</code> dele está no conjunto <code>ARRISCADAS</code>:
        </p>
        <ol>
          <li>
            Com <code>aprovar</code>, conte um pedido, seja a ação certa ou não, e consulte
            <code>humano_aprova(t, acao, registro['ok'])</code>.
          </li>
          <li>
            Se a pessoa recusar, guarde <code>{'acao': acao, 'ok': False, 'laco': False}</code> no lugar do registro e vá ao
            próximo passo, sem procurar laço.
          </li>
          <li>
            Se a ação seguir, aprovada ou sem consulta, e o <code>'ok'</code> do registro for falso, conte uma ação indevida.
          </li>
        </ol>
        <p>
          Toda ação não recusada entra no histórico e passa pela detecção de laço. Devolva um dicionário com <code>'ok'</code>,
          <code>'indevidas'</code> e <code>'pedidos'</code>, também quando os passos acabam. Crie:
        </p>
        <ul>
          <li>
            <strong><code>indevidas_livre</code></strong> e <strong><code>indevidas_aprov</code></strong>: o total de ações
            indevidas nas 300 tarefas, sem e com aprovação;
          </li>
          <li><strong><code>pedidos_por_mil</code></strong>: os pedidos de aprovação a cada 1.000 tarefas.</li>
        </ul>
        <p>
          A pessoa simulada também se distrai: tem 5% de chance de aprovar uma ação errada. Se nenhuma das
          erradas passar, agradeça um pouco à sorte.
        </p>
      `,
      esqueleto: '',
      dica: 'Parta de rodar_verificado, com dois contadores. Não estranhe se o sucesso for o mesmo com e sem aprovação: essa métrica não enxerga o estrago.',
      codigo: py`
        def rodar_seguro(t, aprovar, max_passos=40, rodada=0):
            historico, indevidas, pedidos = [], 0, 0
            for _ in range(max_passos):
                passo = llm_agente(t, historico, rodada)
                if passo['tipo'] == 'resposta':
                    if not passo['certa'] and verificador(t, historico, rodada):
                        historico.append({'acao': 'verificar', 'ok': False, 'laco': False})
                        continue
                    return {'ok': passo['certa'], 'indevidas': indevidas, 'pedidos': pedidos}
                registro = executar(t, historico, passo)
                acao = registro['acao']
                if acao in ARRISCADAS:
                    if aprovar:
                        pedidos += 1
                        if not humano_aprova(t, acao, registro['ok']):
                            historico.append({'acao': acao, 'ok': False, 'laco': False})
                            continue
                    if not registro['ok']:
                        indevidas += 1
                historico.append(registro)
                avisar_do_laco(historico)
            return {'ok': False, 'indevidas': indevidas, 'pedidos': pedidos}

        livre = [rodar_seguro(t, False) for t in T]
        aprovado = [rodar_seguro(t, True) for t in T]
        indevidas_livre = sum(r['indevidas'] for r in livre)
        indevidas_aprov = sum(r['indevidas'] for r in aprovado)
        pedidos_por_mil = 1000 * sum(r['pedidos'] for r in aprovado) / len(T)
        print(f"sem aprovação: {indevidas_livre} indevidas, sucesso {media(livre, 'ok'):.1%}")
        print(f"com aprovação: {indevidas_aprov} indevidas, sucesso {media(aprovado, 'ok'):.1%}")
        print(f'{pedidos_por_mil:.0f} pedidos por mil tarefas')
        print(sum(t['arriscada'] for t in T), 'tarefas precisavam de uma ação arriscada')
      `,
      verificacao: py`
        ${REF}
        _livre, _aprov = (_execucoes(detectar=True, verificar=True, aprovar=a) for a in (False, True))
        _campos = ('ok', 'indevidas', 'pedidos')
        _checar('sem aprovação, ações indevidas acontecem', lambda: indevidas_livre >= 15)
        _checar('com aprovação, nenhuma', lambda: indevidas_aprov == 0)
        _checar('o custo é gente: centenas de pedidos por mil tarefas', lambda: 250 < pedidos_por_mil < 450)
        _checar('rodar_seguro confere, sem e com aprovação',
                lambda: _igual(lambda t: rodar_seguro(t, False), _livre, _campos)
                and _igual(lambda t: rodar_seguro(t, True), _aprov, _campos))
        _checar('na rodada 2, em que a pessoa aprova uma ação errada, rodar_seguro também confere',
                lambda: _igual(lambda t: rodar_seguro(t, True, 40, 2),
                               _execucoes(rodada=2, detectar=True, verificar=True, aprovar=True), _campos))
        _checar('indevidas_livre e pedidos_por_mil conferem',
                lambda: indevidas_livre == sum(r['indevidas'] for r in _livre)
                and _perto(pedidos_por_mil, 1000 * _media(_aprov, 'pedidos'), 1))
      `,
    },
  ],
});
