/*
 * Produces the theory page as one HTML string. The text mixes fixed prose, results read from
 * medidas, one model computed here (desperdicioEsperado) and the figures, so that hand
 * calculations stand next to what the project measured. Two Python programs are kept as text and
 * only displayed, the second continuing the first. Nothing here changes shared data: each call to
 * teoria reads the same measurements and renders the page again.
 */
import { formatar, inteiro, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/langgraph';
import { figuraGrafo, figuraMemoria, figuraTempo } from './figuras';

/**
 * Displayed through codigo, not run by the app. The space in "R$ {valor" matters: without it,
 * JavaScript would read an interpolation. In the sample request, 800 > 500 sends the flow to
 * aprovacao, where interrupt stops it; exactly 500 would go straight to the tools. One refund
 * above the limit holds back all calls of that message, so a denial writes one ToolMessage per
 * call before returning to agente. The loop is a while because the model may ask for another
 * refund after an answer, and both invokes share config so that the resume finds the paused
 * thread.
 */
const AGENTE = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026, com um modelo falso no lugar do provedor
  # pip install "langgraph>=1.2" "langchain>=1.4" "langchain-anthropic>=1.0" "anthropic>=1.13,<2"
  # Atenção: a integração ainda pede o SDK do provedor abaixo da versão 2. A chave vem de ANTHROPIC_API_KEY.
  from typing import Annotated, TypedDict

  from langchain.chat_models import init_chat_model
  from langchain.messages import SystemMessage, ToolMessage
  from langchain.tools import tool
  from langgraph.checkpoint.memory import InMemorySaver
  from langgraph.graph import END, START, StateGraph, add_messages
  from langgraph.prebuilt import ToolNode
  from langgraph.types import Command, interrupt

  LIMITE = 500
  PEDIDOS = {4521: {'valor': 800, 'situacao': 'entregue com defeito'}}
  REEMBOLSADOS = {}  # em produção, uma tabela com o número do pedido como chave única

  @tool
  def consultar_pedido(numero: int) -> str:
      """Devolve o valor e a situação de um pedido."""
      return str(PEDIDOS.get(numero, 'Pedido não encontrado.'))

  @tool
  def reembolsar(numero: int, valor: float) -> str:
      """Reembolsa um pedido, uma única vez."""
      if numero not in PEDIDOS or not 0 < valor <= PEDIDOS[numero]['valor']:
          return 'Pedido ou valor inválido.'
      if numero in REEMBOLSADOS:
          return 'Este pedido já foi reembolsado.'
      REEMBOLSADOS[numero] = valor
      return f'Reembolso de R$ {valor:.2f} feito.'

  FERRAMENTAS = [consultar_pedido, reembolsar]
  SISTEMA = SystemMessage('Você atende uma loja. Consulte o pedido antes de reembolsar.')
  # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
  modelo = init_chat_model('anthropic:claude-sonnet-5-5').bind_tools(FERRAMENTAS)

  class Estado(TypedDict):
      messages: Annotated[list, add_messages]  # o campo e o seu reducer
      aprovado: bool                           # sem reducer: é substituído

  def agente(estado: Estado):
      return {'messages': [modelo.invoke([SISTEMA, *estado['messages']])]}

  def aprovacao(estado: Estado):
      # Este nó roda de novo na retomada: nada com efeito antes do interrupt.
      chamadas = estado['messages'][-1].tool_calls
      if interrupt({'aprovar': chamadas}) is True:
          return {'aprovado': True}
      # Toda chamada de ferramenta precisa de um resultado, até a negada.
      avisos = [ToolMessage('Negado pelo supervisor.', tool_call_id=c['id']) for c in chamadas]
      return {'aprovado': False, 'messages': avisos}

  def depois_do_agente(estado: Estado):
      chamadas = estado['messages'][-1].tool_calls
      if not chamadas:
          return END
      valores = [float(c['args'].get('valor', 0)) for c in chamadas if c['name'] == 'reembolsar']
      return 'aprovacao' if any(v > LIMITE for v in valores) else 'ferramentas'

  def depois_da_aprovacao(estado: Estado):
      return 'ferramentas' if estado['aprovado'] else 'agente'

  desenho = StateGraph(Estado)
  desenho.add_node('agente', agente)
  desenho.add_node('aprovacao', aprovacao)
  desenho.add_node('ferramentas', ToolNode(FERRAMENTAS))
  desenho.add_edge(START, 'agente')
  desenho.add_conditional_edges('agente', depois_do_agente, ['ferramentas', 'aprovacao', END])
  desenho.add_conditional_edges('aprovacao', depois_da_aprovacao, ['ferramentas', 'agente'])
  desenho.add_edge('ferramentas', 'agente')
  grafo = desenho.compile(checkpointer=InMemorySaver())

  config = {'configurable': {'thread_id': 'pedido-4521'}, 'recursion_limit': 12}
  saida = grafo.invoke({'messages': [('user', 'Quero o reembolso de R$ 800 do pedido 4521.')]}, config)
  while '__interrupt__' in saida:
      print(saida['__interrupt__'][0].value)
      saida = grafo.invoke(Command(resume=input('Aprovar? (s/n) ') == 's'), config)
  print(saida['messages'][-1].text)
`;

/**
 * Depends on grafo from AGENTE being in the same session. It replaces config with another
 * thread_id, so the question starts with an empty history instead of continuing the refund. In
 * 'updates' mode each event maps node names to what they returned, and the inner loop covers steps
 * in which several nodes ran. If the model looks the order up once, the output is agente,
 * ferramentas, agente. The loop prints a pause but doesn't resume it.
 */
const STREAMING = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026, em seguida ao programa anterior
  config = {'configurable': {'thread_id': 'consulta-4521'}, 'recursion_limit': 12}
  entrada = {'messages': [('user', 'Qual é a situação do pedido 4521?')]}
  for evento in grafo.stream(entrada, config, stream_mode='updates'):
      for no, atualizacao in evento.items():  # numa pausa, a chave é '__interrupt__'
          print(no, '→', atualizacao)
`;

/**
 * For values that are already percentages, like those in acerto and desperdicio: 2.04 becomes 2.0
 * plus the sign. Fractions, such as the result of desperdicioEsperado, go through porcento
 * instead.
 */
const pc = (valor: number) => `${formatar(valor, 1)}%`;

/** O desperdício esperado de um job sem checkpoint, com 2% de quedas e o custo médio que cada passo tem no projeto. */
function desperdicioEsperado(passos: number): number {
  // gasto is the expected spending to complete the steps seen so far, retries included, and ideal
  // is the cost with no crash. Both start at zero because completing no steps costs nothing, the
  // E(0) = 0 of the page's own derivation.
  let [gasto, ideal] = [0, 0];
  // The order of the rounds matters, since each one builds on the expected cost of the steps
  // before it. With passos at 0 the loop wouldn't run and the result would be 0 ÷ 0, which is NaN;
  // the page asks for 12, 24 and 48.
  for (let k = 0; k < passos; k++) {
    // The cost grows in a straight line because the context does: step 0 costs 2,200 and step 11
    // costs 2,200 + 500 × 11 = 7,700, the range quoted in the text. For 24 and 48 steps the same
    // line is simply extended.
    const custo = 2200 + 500 * k;
    // A crash sends the job back to the start, so an attempt at this step pays for all earlier
    // steps again plus this one. It succeeds 98% of the time, which takes 1 ÷ 0.98 attempts on
    // average; that is why the sum is divided and not just custo. Dividing custo alone would
    // describe the case with checkpoints, a constant 2.04%. Traced: 2,200 ÷ 0.98 = 2,244.9, then
    // (2,244.9 + 2,700) ÷ 0.98 = 5,045.8.
    gasto = (gasto + custo) / 0.98;
    // No division here, so the two totals differ just by the effect of crashes. After two steps it
    // is 4,900, and after twelve, 59,400.
    ideal += custo;
  }
  // The excess as a fraction of the ideal, not a percentage: two steps give 5,045.8 ÷ 4,900 - 1,
  // about 0.030, and twelve give about 0.115. It rises with the number of steps, since later
  // crashes throw away more work.
  return gasto / ideal - 1;
}

/**
 * Being a function, it delays the work until the page is read: the three figures, the tables and
 * the expected waste for 12, 24 and 48 steps are computed inside the template on each call. The
 * order of the sections carries meaning. The graph figure introduces the nodes that the worked
 * example and the Python program reuse, and the checkpoint section explains the recurrence coded
 * in desperdicioEsperado, so a change to one of these usually has to reach the others.
 */
export function teoria(): string {
  // The figures read medidas on their own, so text and charts agree without passing values between
  // them. Some entries are looked up by exact Portuguese keys, as in auditoria and memoria, and
  // renaming one there means renaming it here. Each auditoria row must hold three counts, in the
  // order of the table's last three columns: payments, paid twice, paid and denied. The counts in
  // reembolsos and viagem, and tamanho.completoKb, enter the text without formatar, so they should
  // be whole numbers.
  const { acerto, tempo, desperdicio, reembolsos, auditoria, memoria, tamanho, viagem } = medidas;

  // Many numbers in this prose are fixed while the results beside them are interpolated, so
  // changing the simulator's settings means redoing the hand calculations. The full history is 30
  // × 560 + 210 × 435 = 108,150. The summary policy is 15,050 + 2,100 + 17,550 + 2,350 + 17,550 =
  // 54,600. Both must equal the values printed after them. Likewise, the sentence about two fewer
  // calls per ticket holds while doInicio minus doCheckpoint is twice afetados, and the size ratio
  // should stay near 30.5 for 60 messages.
  return html`
    <h2>O que é</h2>
    <p>
      Um cliente pede um reembolso de R$ 800. O assistente consulta o pedido, vê o defeito e decide devolver o dinheiro. Mas
      esse valor precisa do supervisor, que só volta amanhã. Até lá, o servidor vai reiniciar. Onde fica o atendimento, e como
      ele continua do ponto em que parou?
    </p>
    <p>
      O <strong>LangGraph</strong> é uma biblioteca para <a href="#/ia-generativa/agentes/teoria">agentes</a> e outros
      fluxos guiados por um modelo de linguagem. Nele, você
      escreve o fluxo como um <strong>grafo de estado</strong>. Os nós são funções. As arestas dizem qual nó vem depois, e podem
      depender do que aconteceu. Um estado, compartilhado por todos, passa de nó em nó.
    </p>
    <p>
      Ele é da mesma equipe do <a href="#/ia-generativa/langchain/teoria">LangChain</a>, e o agente pronto do LangChain 1.x
      roda sobre ele. Também funciona sozinho: dentro
      de um nó, você chama o modelo com a biblioteca (o SDK) que preferir.
    </p>
    <p>
      Para desenhar o fluxo, bastariam um <code>while</code> e alguns <code>if</code>. O que o LangGraph acrescenta são as peças
      de que a produção precisa:
    </p>
    <ul>
      <li><strong>Persistência:</strong> o estado é gravado a cada passo. Cada gravação é um <em>checkpoint</em>.</li>
      <li><strong>Pausa e retomada:</strong> o fluxo espera por uma aprovação humana, por minutos ou por dias.</li>
      <li><strong>Memória por conversa:</strong> cada uma tem o seu estado, identificado por um <code>thread_id</code>.</li>
      <li><strong>Streaming:</strong> o trabalho de cada nó aparece assim que fica pronto.</li>
      <li><strong>Execução durável:</strong> se o processo cai, o fluxo pode seguir do último checkpoint.</li>
    </ul>

    <h2>Intuição</h2>
    <p>
      Pense no fluxograma de uma central de atendimento. Uma ficha circula pelas caixas. Cada caixa lê a ficha, anota a sua
      parte e a passa adiante. Algumas setas têm condição: "acima de R$ 500, vá ao supervisor". A ficha é o estado. Como tudo
      está anotado nela, dá para guardá-la na gaveta e continuar amanhã, com outro atendente.
    </p>
    <p>
      Um agente é um fluxograma de duas caixas que se revezam. Numa, o modelo lê a conversa e responde, ou pede que uma
      ferramenta seja chamada; os pedidos vêm no campo <code>tool_calls</code> da mensagem. Na outra, o seu código executa as
      ferramentas e anota os resultados. Uma aresta condicional decide: se há pedidos, vai às ferramentas; senão, termina. Com
      uma terceira caixa, para a aprovação, temos o agente de reembolsos.
    </p>
    ${figuraGrafo()}
    <p><strong>As peças:</strong></p>
    <ul>
      <li>
        <strong>Estado.</strong> Os campos da ficha, declarados num <code>TypedDict</code> (um dicionário com tipos) ou num
        modelo do Pydantic. Quase sempre há um campo <code>messages</code>, com a conversa.
      </li>
      <li>
        <strong>Nó.</strong> Uma função que recebe o estado e devolve só os campos que mudaram, como
        <code>{'aprovado': True}</code>.
      </li>
      <li>
        <strong>Reducer.</strong> A regra que diz como o valor novo de um campo se combina com o antigo. O padrão é substituir.
        Nas mensagens, isso apagaria a conversa. Por isso se usa o <code>add_messages</code>: ele acrescenta a mensagem nova
        e, se já há uma com o mesmo id, troca essa.
      </li>
      <li>
        <strong>Arestas.</strong> <code>add_edge</code> liga dois nós sempre. <code>add_conditional_edges</code> recebe uma
        função que lê o estado e devolve o próximo nó. <code>START</code> marca a entrada, e <code>END</code>, a saída.
      </li>
      <li>
        <strong>Checkpointer.</strong> A gaveta. Você o entrega ao compilar o grafo, e ele guarda o estado ao fim de cada passo,
        por <code>thread_id</code>. É ele que dá memória entre uma mensagem e outra e que permite retomar. O
        <code>InMemorySaver</code> some com o processo e serve para testes. Em produção, use Postgres ou, numa máquina só, SQLite.
      </li>
      <li>
        <strong>Interrupt.</strong> Dentro de um nó, <code>interrupt(valor)</code> pausa o grafo e entrega o valor a quem o
        chamou, na chave <code>__interrupt__</code>. Você retoma com <code>Command(resume=resposta)</code>. O nó roda de novo
        <strong>desde o começo</strong>, e agora o <code>interrupt</code> devolve a resposta. Ações com efeito, como pagar, vão
        depois dele ou em outro nó.
      </li>
      <li>
        <strong>Streaming.</strong> Com <code>stream</code> no lugar de <code>invoke</code>, você recebe a atualização de cada
        nó e pode mostrar "consultando o pedido…" enquanto o cliente espera.
      </li>
    </ul>
    <p class="destaque">
      💡 Por que um grafo, e não uma cadeia de etapas em linha? Porque um agente repete passos, escolhe caminhos, espera por
      pessoas e precisa sobreviver a falhas. A cadeia vai do começo ao fim, uma vez. No grafo, uma aresta pode voltar, e entre
      dois passos sempre há onde parar e gravar.
    </p>

    <h2>O motor por dentro, medido</h2>
    <p>
      No projeto guiado, você escreve um mini-LangGraph em cerca de 50 linhas e o mede em 300 tickets, os chamados de um
      atendimento simulado. Os números desta seção vêm de lá. As latências, a chance de queda e a qualidade do resumo são
      ajustes do simulador; o que se mede é a consequência deles.
    </p>

    <h3>Super-step: o paralelo e o reducer</h3>
    <p>
      O motor anda em rodadas, como o Pregel, o sistema que o inspirou. Em cada uma, todos os nós da vez leem o mesmo estado e
      rodam juntos. Só quando o último termina as atualizações entram, e os próximos nós são escolhidos. A rodada se chama
      <strong>super-step</strong>; aqui, dizemos também "passo".
    </p>
    <p>
      Depois de classificar um ticket, o projeto busca em três fontes: perguntas frequentes, pedidos e manual. Uma busca não
      depende da outra, então as três formam um passo só. No LangGraph, basta um <code>add_edge</code> da classificação para cada
      uma: quando várias arestas fixas saem de um nó, valem todas. Só que as três escrevem no campo <code>trechos</code>. Qual
      escrita fica?
    </p>
    <p>
      Sem reducer, só cabe uma. No mini-grafo, a última vence, em silêncio, mesmo que seja uma lista vazia. O acerto é de
      ${pc(acerto.semReducer)}: só se salvam tickets cuja resposta estava no manual. Com um reducer que junta as listas, vai a
      ${pc(acerto.comReducer)}. O LangGraph de verdade não deixa isso passar. Duas escritas no mesmo campo, no mesmo passo e sem
      reducer, levantam <code>InvalidUpdateError</code>. O conserto é declarar
      <code>trechos: Annotated[list, operator.add]</code>.
    </p>
    ${figuraTempo()}
    <p>
      <strong>Conta à mão:</strong> as medianas dos cinco nós somam 0,6 + 0,3 + 0,8 + 1,5 + 2,0 = 5,2 s. A média é maior, porque
      de vez em quando um nó demora muito. No simulador, o tempo é lognormal: o logaritmo dele segue uma normal, com σ = 0,5.
      Nessa distribuição, a média é a mediana vezes e<sup>σ²/2</sup> ≈ 1,133. Em sequência, esperamos 5,2 × 1,133 = 5,89 s.
      Medimos ${formatar(tempo.sequencia.media, 2)} s.
    </p>

    <h3>Checkpoint: quanto custa cair no meio</h3>
    <p>
      Simulamos 1.000 tarefas longas, ou <em>jobs</em>, de 12 passos. O contexto cresce, e o custo de um passo sobe de cerca de
      2.200 para 7.700 tokens. A cada execução de um passo, o processo cai com probabilidade p = 2%, e o passo é pago mesmo
      assim. O desperdício é o que se gasta além do custo sem quedas.
    </p>
    <ul>
      <li>
        <strong>Com checkpoint,</strong> só se refaz o passo que caiu. Cada um roda, em média, 1 ÷ (1 − p) vezes. O desperdício
        é p ÷ (1 − p) = 2,04%. Medimos ${pc(desperdicio.comCheckpoint)}.
      </li>
      <li>
        <strong>Sem checkpoint,</strong> a queda devolve o job ao começo, e só 0,98<sup>12</sup> = 78,5% deles nunca caem. Chame
        de E(k) o gasto médio para completar k passos, com E(0) = 0, e de c(k) o custo do passo seguinte. Cada tentativa desse
        passo custa E(k) + c(k) e dá certo em 98% das vezes. Logo, E(k+1) = (E(k) + c(k)) ÷ 0,98. Com os custos médios, o
        desperdício dá ${porcento(desperdicioEsperado(12), 1)}. Medimos ${pc(desperdicio.semCheckpoint)}.
      </li>
    </ul>
    <p>
      Sem checkpoint, o desperdício cresce com o job: pela mesma conta, ele é de ${porcento(desperdicioEsperado(24))} com
      24 passos e de ${porcento(desperdicioEsperado(48))} com 48. Com checkpoint, continuam os 2%. É isso a execução durável.
      No LangGraph, <code>invoke(None, config)</code> segue do último passo gravado: o <code>None</code> diz que não há entrada
      nova, e o <code>config</code> leva o <code>thread_id</code>. Quem faz essa chamada depois da queda é o seu serviço; a
      biblioteca não se reinicia sozinha.
    </p>

    <h3>A pausa que reexecuta o nó</h3>
    <p>
      O checkpoint guarda o estado entre dois passos. Ele não guarda a linha em que uma função parou. Por isso, na retomada, o
      nó recomeça, e tudo o que vem antes do <code>interrupt</code> acontece duas vezes.
    </p>
    <p>
      Processamos ${reembolsos.total} reembolsos, ${reembolsos.grandes} deles acima de R$ 500. O supervisor simulado aprova cada
      um desses com 80% de chance. Só mudamos o lugar do pagamento:
    </p>
    ${tabela(
      ['Onde fica o pagamento', 'Paga&shy;mentos', 'Pagos 2 vezes', 'Pagos e negados'],
      [
        ['No mesmo nó, antes do <code>interrupt</code>', ...auditoria['pagar antes da pausa'].map(inteiro)],
        ['Num nó depois do nó da pausa', ...auditoria['pausa num nó só dela'].map(inteiro)],
      ],
    )}
    <p>
      No primeiro desenho, todo reembolso grande saiu em dobro, até os que o supervisor negou. E nenhum erro apareceu na tela.
    </p>
    <p class="destaque">
      ⚠️ <strong>O nó da pausa só pausa.</strong> Se uma ação tem que vir antes do <code>interrupt</code>, dê a ela uma
      <strong>chave de idempotência</strong>: um identificador, como o número do pedido, com que o serviço reconhece a repetição
      e a ignora. Num pagamento, use a chave de qualquer jeito. O processo pode cair depois de pagar e antes de gravar o
      checkpoint, e aí o nó também roda de novo.
    </p>

    <h3>Memória: o checkpointer guarda, você decide o que vai ao modelo</h3>
    <p>
      O modelo não lembra nada de uma chamada para a outra. O checkpointer guarda a conversa, mas o modelo só sabe o que o nó
      lhe envia, e cada token enviado é pago. Simulamos 200 conversas de 30 turnos; um turno é uma mensagem do cliente e a
      resposta. O cliente conta três fatos nos 10 primeiros turnos e pergunta por eles do 15º em diante.
    </p>
    <p>
      Comparamos três políticas. A primeira envia o histórico completo. A segunda, uma <strong>janela</strong>: só as últimas 10
      mensagens, ou 5 turnos. Aqui todo fato perguntado é mais antigo que isso, o pior caso para ela. A terceira troca as
      mensagens antigas por um <strong>resumo</strong>, refeito a cada 10 turnos. O resumo simulado conserva cada fato com 85% de
      chance; nestas conversas, conservou ${memoria['resumo a cada 10 turnos'][1]}%.
    </p>
    ${figuraMemoria()}
    <p>
      <strong>Conta à mão, histórico completo:</strong> o prompt de sistema tem 500 tokens, a mensagem do cliente, 60, e a
      resposta, 150. Cada turno deixa 210 no histórico, então a entrada do turno t é 500 + 210 × (t − 1) + 60. Como
      0 + 1 + … + 29 = 435, os 30 turnos somam 30 × 560 + 210 × 435 = ${inteiro(memoria['histórico completo'][0])} tokens.
    </p>
    <p>
      <strong>Conta à mão, resumo:</strong> os turnos 1 a 10 somam 15.050. A chamada que os resume lê 2.100 e escreve um resumo
      de 250. Nos turnos 11 a 20, a entrada é 810 + 210 × j, com j de 0 a 9: são 17.550. A segunda chamada de resumo lê
      250 + 2.100 = 2.350, e os dez últimos turnos custam outros 17.550. Total: ${inteiro(memoria['resumo a cada 10 turnos'][0])}.
    </p>
    <p>
      No LangGraph, quem resume é um nó seu, ou um <em>middleware</em>, uma peça que o agente pronto do LangChain roda em volta
      da chamada ao modelo. Ele grava o resumo e tira as mensagens antigas do estado com <code>RemoveMessage</code>. O que não
      pode se perder, como o número do pedido, merece um campo próprio no estado.
    </p>

    <h3>O tamanho dos checkpoints</h3>
    <p>
      Gravar o estado inteiro a cada passo é gravar a primeira mensagem dezenas de vezes. Numa conversa de 60 mensagens, os 60
      estados completos ocuparam ${tamanho.completoKb} kB. Só as mensagens novas de cada passo ocuparam
      ${formatar(tamanho.deltaKb, 1)} kB, ${formatar(tamanho.razao, 1)} vezes menos. O checkpoint k tem k mensagens, e a média de
      1 a 60 é (60 + 1) ÷ 2 = 30,5: a razão fica perto disso.
    </p>
    <p>
      No LangGraph, por padrão, o campo <code>messages</code> também é regravado inteiro cada vez que muda. Dobre a conversa, e
      o espaço quase quadruplica. A documentação de persistência põe o crescimento sem limite dos checkpoints entre os problemas
      comuns. O conselho é podar os antigos ou ter uma <strong>política de retenção</strong>, um prazo depois do qual eles são
      apagados.
    </p>

    <h3>Viagem no tempo: corrigir um nó sem refazer tudo</h3>
    <p>
      A primeira versão do nó <code>responder</code> esquecia de citar o prazo nos reembolsos. Corrigido o nó, é preciso refazer
      ${viagem.afetados} tickets. A classificação e a consulta deles estavam certas, e continuam nos checkpoints.
    </p>
    <p>
      Então basta voltar ao passo anterior ao nó corrigido. <code>get_state_history(config)</code> lista os checkpoints da
      conversa, do mais novo ao mais antigo. Escolha um e chame <code>invoke(None, checkpoint.config)</code>: essa configuração
      leva o <code>checkpoint_id</code>. No projeto, refazer desde o início custou ${viagem.doInicio} chamadas ao modelo. A partir
      do checkpoint, ${viagem.doCheckpoint}, com as mesmas respostas. São duas a menos por ticket.
    </p>
    <p>
      <strong>Cuidado:</strong> tudo o que vem depois do checkpoint roda de novo, de verdade. O modelo é chamado outra vez e pode
      responder outra coisa. Um e-mail é reenviado. Voltar o estado não desfaz nada no mundo lá fora.
    </p>

    <h3>LangGraph, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. Vários nós escrevem no mesmo campo, no mesmo passo?', 'O campo precisa de um reducer.'],
        ['2. Há etapas que não dependem uma da outra?', 'Ponha-as no mesmo super-step.'],
        [
          '3. O fluxo é longo ou caro, e o processo pode cair?',
          'Use um checkpointer em banco: o desperdício fica em p ÷ (1 − p).',
        ],
        ['4. Há aprovação humana?', 'O nó da pausa só pausa.'],
        [
          '5. A conversa passa de uns 10 turnos?',
          'Resuma ou corte o que vai ao modelo, e meça o que se perde.',
        ],
        ['6. As conversas duram semanas?', 'Defina uma política de retenção.'],
        ['7. Um nó tinha defeito?', 'Refaça a partir do checkpoint anterior a ele.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li><strong>Agentes com aprovação humana:</strong> um reembolso, um e-mail ao cliente, uma mudança no banco de dados.</li>
      <li><strong>Conversas longas, com memória:</strong> o cliente volta na semana seguinte, e o atendimento continua.</li>
      <li>
        <strong>Fluxos com desvios e ciclos:</strong> escrever, revisar, reescrever. Quando o desenho cresce, um grafo inteiro
        pode ser um nó de outro, um <em>subgrafo</em>.
      </li>
      <li><strong>Tarefas longas que não podem recomeçar do zero:</strong> uma pesquisa de dezenas de passos, por exemplo.</li>
      <li>
        <strong>Quando não usar:</strong> numa chamada só, ou numa sequência curta e fixa. Basta uma função, ou uma cadeia LCEL,
        o <code>prompt | modelo | parser</code> do LangChain.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>As regras ficam nas arestas, em código que o modelo não pode ignorar.</li>
          <li>Memória, pausa e retomada vêm de uma peça só, o checkpointer.</li>
          <li>O histórico de estados mostra em que passo algo deu errado.</li>
          <li>Cada nó é uma função comum: testa-se sozinho e usa qualquer provedor.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Há mais conceitos e mais código que num laço escrito à mão.</li>
          <li>Nós rodam mais de uma vez, e toda ação com efeito tem que suportar isso.</li>
          <li>Os checkpoints pedem um banco, crescem e guardam dados dos clientes.</li>
          <li>Renomear um nó ou um campo pode quebrar as conversas que estão pausadas.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      O agente da primeira figura recebe: "Quero o reembolso de R$ 800 do pedido 4521". Quantos tokens de entrada ele gasta, e
      quanto o checkpoint poupa? Os tamanhos são ilustrativos:
    </p>
    <ul>
      <li>prompt de sistema e descrição das ferramentas: 400 tokens;</li>
      <li>mensagem do cliente: 30;</li>
      <li>cada pedido de ferramenta: 60;</li>
      <li>resultado da consulta: 120;</li>
      <li>resultado do reembolso: 40.</li>
    </ul>
    <div class="formula">
      estado depois =<br>reducer(estado antes, atualização do nó)<br><br>
      add_messages: id novo acrescenta,<br>id repetido substitui<br><br>
      entrada(k) =<br>entrada(k − 1) + mensagens novas
    </div>
    <ol>
      <li>
        <strong>Agente, chamada 1.</strong> A entrada é 400 + 30 = 430. O modelo pede <code>consultar_pedido</code>, e a aresta
        condicional leva às ferramentas.
      </li>
      <li>
        <strong>Ferramentas.</strong> O resultado, "entregue com defeito", entra no estado. Já são três mensagens.
      </li>
      <li>
        <strong>Agente, chamada 2.</strong> A entrada é 430 + 60 + 120 = 610. O modelo pede o reembolso de R$ 800. Como
        800 > 500, a aresta leva ao nó de aprovação. O grafo pausa, com o checkpoint do passo 3 gravado. Esperar não gasta token
        nenhum.
      </li>
      <li>
        <strong>Retomada.</strong> Horas depois, o supervisor aprova. O nó de aprovação escreve <code>aprovado = True</code>, sem
        chamar o modelo. O nó das ferramentas faz o reembolso, e o resultado, de 40 tokens, entra no estado.
      </li>
      <li>
        <strong>Agente, chamada 3.</strong> A entrada é 610 + 60 + 40 = 710. O modelo avisa o cliente e não pede mais nada. A
        aresta leva a <code>END</code>.
      </li>
    </ol>
    <p>
      O total é 430 + 610 + 710 = <strong>1.750 tokens de entrada, em 3 chamadas</strong>. Sem o checkpoint, o atendimento
      recomeçaria depois da aprovação: 430 + 610 = 1.040 tokens jogados fora e uma consulta repetida. Pior, na segunda vez o
      modelo poderia pedir um valor diferente do que o supervisor aprovou.
    </p>
    <p>
      No laboratório desta lição, percorra esse mesmo grafo passo a passo, e aprove ou negue o reembolso. Se você negar, o
      caminho não muda: o nó das ferramentas lê <code>aprovado = False</code> e, em vez de pagar, anota a recusa.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Este é o agente de reembolsos em LangGraph 1.x. O limite de R$ 500 está numa aresta, e não no prompt: nenhuma conversa
      convence um <code>if</code>. O nó de aprovação só pausa, e quem paga é o nó seguinte. Há uma aresta a mais que na figura e no
      laboratório. O <code>ToolNode</code>, o nó de ferramentas que vem pronto, executa todo pedido que recebe. Por isso, se o
      supervisor nega, o fluxo volta ao agente sem passar por ele.
    </p>
    <p>
      O <code>recursion_limit</code> é o teto de passos de cada <code>invoke</code>; acima dele, vem um
      <code>GraphRecursionError</code>. Defina o seu: na versão 1.2, o padrão passa de 10.000, e um agente em círculos gastaria
      muito até lá.
    </p>
    ${codigo(AGENTE)}
    <p>Para acompanhar cada nó, troque <code>invoke</code> por <code>stream</code>. Outro <code>thread_id</code> abre outra conversa:</p>
    ${codigo(STREAMING)}
    <p class="destaque">
      🔒 O <code>thread_id</code> não é uma senha: o grafo abre a conversa para qualquer chamada que o traga. Em produção, é o seu
      servidor que confere de quem é a conversa, de quem é o pedido e se quem retoma a pausa é mesmo um supervisor.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>O modelo de execução:</strong> a página do <em>runtime</em>, na lista abaixo, descreve os super-steps e os
        <em>canais</em>, onde mora cada campo do estado. O canal padrão aceita um valor por passo, e é por isso que duas escritas
        sem reducer são recusadas. O motor se chama Pregel, como o sistema de Malewicz e colegas (2010) que processa grafos
        enormes em passos sincronizados.
      </li>
      <li>
        <strong>Persistência e viagem no tempo:</strong> além de <code>get_state_history</code> e da retomada por
        <code>checkpoint_id</code>, há o <code>update_state</code>, que altera o estado antes de continuar. Leia a seção de
        problemas comuns antes de ir para a produção.
      </li>
      <li>
        <strong>Memória longa:</strong> o checkpointer lembra de uma conversa. Para o que vale em todas, como "esta cliente
        prefere e-mail", existe o <em>store</em>, um armazenamento à parte, que você organiza por usuário e em que pode buscar.
      </li>
    </ul>
  `;
}
