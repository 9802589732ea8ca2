/*
 * Produces the whole theory page of the lesson as one HTML string: prose, diagrams, tables and a
 * Python listing. Measured results come from the guided project and from repeated runs with other
 * seeds, and are formatted as they are inserted. The figure functions are called inside the
 * template and read the same project measurements, so charts and sentences quote one source. The
 * step-by-step calculations, by contrast, are typed into the prose and don't change with the data.
 */
import { formatar, inteiro, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/agentes';
import { LONGAS, REPETICOES } from './dados';
import { figuraEntradas, figuraLimite, figuraPadroes, figuraRodadas, pc } from './figuras';

/**
 * This Python is text for display; the page passes it to codigo and doesn't run it. Keep the
 * loop's order when editing. A final answer returns before the budget check, so it is delivered
 * even if it crossed the budget. The budget is tested after a call, so the total can pass 60,000
 * by up to that call's tokens. The assistant turn is appended before the tool results because each
 * result must answer a tool request already in the history, matched by id. A dollar sign directly
 * before a brace would start a JavaScript interpolation.
 */
const AGENTE = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026,
  # com um servidor local no lugar do provedor
  # pip install "anthropic>=1.13"   (a chave vem de ANTHROPIC_API_KEY)
  import anthropic

  MAX_PASSOS, ORCAMENTO = 8, 60_000  # chamadas e tokens, por pedido
  SISTEMA = ('Você ajuda a escolher planos de celular. '
             'Responda assim que tiver informação suficiente.')

  def buscar_planos(franquia_gb):
      return 'Leve 20: R$ 49,90/mês. Max 25: R$ 39,90/mês + adesão de R$ 60.'

  def enviar_email(para, texto):
      return f'e-mail enviado para {para}'  # aqui entraria o envio de verdade

  FUNCOES = {'buscar_planos': buscar_planos, 'enviar_email': enviar_email}
  ARRISCADAS = {'enviar_email'}
  FERRAMENTAS = [
      {'name': 'buscar_planos',
       'description': 'Lista os planos com pelo menos esta franquia, com os preços.',
       'input_schema': {'type': 'object', 'required': ['franquia_gb'],
                        'properties': {'franquia_gb': {'type': 'integer'}}}},
      {'name': 'enviar_email',
       'description': 'Envia um e-mail. Não pode ser desfeito.',
       'input_schema': {'type': 'object', 'required': ['para', 'texto'],
                        'properties': {'para': {'type': 'string'},
                                       'texto': {'type': 'string'}}}},
  ]

  def executar(chamada):
      """Uma recusa ou uma exceção volta ao modelo como erro, e ele decide o que fazer."""
      resultado = {'type': 'tool_result', 'tool_use_id': chamada.id}
      if chamada.name in ARRISCADAS:
          if input(f'Aprova {chamada.name}({chamada.input})? [s/N] ').strip().lower() != 's':
              return {**resultado, 'content': 'O usuário não aprovou.', 'is_error': True}
      try:
          return {**resultado, 'content': FUNCOES[chamada.name](**chamada.input)}
      except Exception as erro:
          return {**resultado, 'content': f'{type(erro).__name__}: {erro}', 'is_error': True}

  def agente(pedido):
      cliente = anthropic.Anthropic(timeout=60)  # segundos, por tentativa de chamada
      historico, gastos = [{'role': 'user', 'content': pedido}], 0
      for passo in range(1, MAX_PASSOS + 1):
          resposta = cliente.messages.create(
              # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
              model='claude-sonnet-5-5', max_tokens=4096,
              system=SISTEMA, tools=FERRAMENTAS, messages=historico)
          gastos += resposta.usage.input_tokens + resposta.usage.output_tokens
          texto = ''.join(b.text for b in resposta.content if b.type == 'text')
          chamadas = [b for b in resposta.content if b.type == 'tool_use']
          print(f'passo {passo} | {gastos} tokens | {texto}', [c.name for c in chamadas])

          if resposta.stop_reason == 'end_turn':
              return texto
          if resposta.stop_reason != 'tool_use':  # texto cortado, recusa: não é resposta
              raise RuntimeError(f'o modelo parou por {resposta.stop_reason}')
          if gastos > ORCAMENTO:
              raise RuntimeError(f'orçamento estourado: {gastos} tokens')
          historico.append({'role': 'assistant', 'content': resposta.content})
          historico.append({'role': 'user', 'content': [executar(c) for c in chamadas]})
      raise RuntimeError(f'sem resposta em {MAX_PASSOS} passos')

  print(agente('Qual plano com pelo menos 20 GB sai mais barato em um ano? '
               'Mande o resumo para cliente@example.com.'))
`;

/**
 * Rebuilds the string on each call, which the topic's getter makes on each read. Two percentage
 * helpers are used and mustn't be swapped: pc takes a value that is already a percentage and
 * appends the sign, while porcento receives fractions. The extra cost of the verifier, for
 * example, is a ratio minus 1. With the rounded costs quoted in the quiz, 0.0688 / 0.0659 - 1 is
 * about 0.044, a rise of some 4.4%, which pc would show as roughly 0%.
 */
export function teoria(): string {
  // These come from the main run of the project. The text reads fixed keys, such as limits 12 and
  // 40 in porLimite and the size bands from "2-3" to "8-10" in porTamanho, so renaming a band or
  // dropping a limit breaks the page. Differences and ratios are taken from the raw values and
  // formatted afterwards, so they may not match a subtraction of the rounded numbers shown. With
  // the 300 tasks and 20 improper actions quoted elsewhere in the lesson, tarefas.todas /
  // aprovacao.indevidasSem gives one in every 15.
  const {
    tarefas,
    porTamanho,
    porLimite,
    comAviso,
    compactacao,
    rodadas,
    desenhos,
    respostasErradas,
    aprovacao,
  } = medidas;
  // Four designs measured with the same fields. The text compares them by division, so
  // workflow.custo, verificado.custo and agente.porResolvida must not be zero, or the page would
  // print a meaningless ratio. The saving from routing uses cost per task, not per solved task.
  // From the quiz's rounded figures, the costs are about 0.0522 × 0.95 = 0.050 for the router and
  // 0.0688 × 0.99 = 0.068 for the verified agent, a cut of around 27% in exchange for 4 points of
  // success.
  const { agente, verificado, workflow, roteador } = desenhos;
  // Results from the repeated runs, quoted beside those of the main run to show how much was luck.
  // The formatting isn't uniform: the limits of corteDoAviso are inserted as they are, followed by
  // a percent sign, while the averages go through formatar and the verifier's range through pc. A
  // fractional value placed in corteDoAviso would therefore be printed with JavaScript's decimal
  // point and all its digits. sementes is the denominator for the counts of seeds in the text, so
  // those counts can't exceed it.
  const { sementes, corteDoAviso, perdaDaCompactacao, custoDoVerificador, indevidas } = REPETICOES;
  // Builds one table row; the four cells must keep the order of the headers passed to tabela
  // further down. Typing the argument as typeof agente lets any of the designs in if it has the
  // same fields. The costs need four decimals because they are fractions of a dollar that differ
  // little: 0.0659 and 0.0688 would both become 0.07 with two, and the price of adding the
  // verifier would disappear from the table.
  const linhaDe = (nome: string, { sucesso, custo, porResolvida }: typeof agente) => [
    nome,
    pc(sucesso),
    formatar(custo, 4),
    formatar(porResolvida, 4),
  ];

  // The worked sums rest on E₀ = 1,200 and Δ = 550, written as literals. Twelve calls give 12 ×
  // 1,200 + 550 × 66 = 50,700 tokens and forty give 477,000. With a window of 4 records and a
  // 300-token summary, twelve calls drop to 11,500 + 7 × 3,700 = 37,400. In the final example six
  // calls read 15,450 tokens and cost US$ 0.05985, about 6.4 times the workflow's US$ 0.0093.
  // Changing a starting value or a price means redoing every dependent sum, including those in the
  // quiz. The 0.8717 beside rodadas.seIndependentes is also typed by hand.
  return html`
    <h2>O que é</h2>
    <p>
      Um cliente escreve: "Cadê o meu pedido?". Você já sabe o que fazer: achar o cliente, ler o pedido, consultar a entrega e
      responder. Dá para escrever essa sequência em código e chamar o modelo só para entender a mensagem e redigir a resposta.
      Isso é um <strong>workflow</strong>: o código fixa o caminho.
    </p>
    <p>
      Outro cliente escreve: "A minha fatura veio estranha". Estranha como? Talvez haja uma cobrança dobrada, talvez um desconto
      tenha vencido. O segundo passo depende do que o primeiro encontrar. Então você entrega ao modelo algumas
      <a href="#/ia-generativa/tool-calling/teoria"><em>ferramentas</em></a>, funções que ele pode pedir ao seu código para
      executar, e o deixa escolher. Ele pede uma, lê o
      resultado, pede outra. Isso é um <strong>agente</strong>: um modelo que usa ferramentas num laço e decide sozinho o próximo
      passo, até terminar ou bater num limite.
    </p>
    <p>
      Os dois podem usar o mesmo modelo e as mesmas ferramentas. A diferença é <strong>quem escolhe o próximo passo</strong>.
    </p>
    <p class="destaque">
      💡 Comece pelo desenho mais simples. Primeiro, uma chamada bem feita. Se não bastar, um workflow. Só depois, um agente. Cada
      degrau compra flexibilidade e cobra em custo, em espera e em erros que se acumulam.
    </p>

    <h2>Intuição</h2>
    <p>
      Um workflow é um ônibus: o trajeto é conhecido, a passagem é barata, e ele não leva você a qualquer lugar. Um agente é um
      táxi. Vai aonde for preciso e desvia do trânsito, mas você só sabe o preço no fim. E o taxímetro corre mesmo quando o
      motorista se perde.
    </p>

    <h3>Seis padrões</h3>
    <p>
      Entre um e outro há vários desenhos. Os nomes abaixo vêm de <em>Building effective agents</em> (2024), um texto de engenharia
      da Anthropic.
    </p>
    ${figuraPadroes()}
    <ol>
      <li>
        <strong>Encadeamento.</strong> A saída de uma chamada é a entrada da seguinte: extrair os fatos, redigir, revisar. Entre
        duas chamadas, o código pode conferir o resultado.
      </li>
      <li>
        <strong>Roteamento.</strong> Uma chamada barata classifica o pedido e o manda a um especialista, com prompt e ferramentas
        próprios. O modelo escolhe a porta, mas as portas são as que você construiu.
      </li>
      <li>
        <strong>Paralelização.</strong> Várias chamadas correm ao mesmo tempo, e o código junta os resultados. Cada uma cuida de
        uma parte, ou todas fazem o mesmo e votam.
      </li>
      <li>
        <strong>Orquestrador e trabalhadores.</strong> Um modelo lê o pedido, decide na hora quais são as subtarefas, distribui-as
        e faz a síntese. Serve quando não se sabe de antemão quantas são, como os arquivos a mudar num programa.
      </li>
      <li>
        <strong>Avaliador-otimizador.</strong> Uma chamada escreve, outra critica segundo critérios claros, e a primeira reescreve.
        Repete-se até o texto passar ou as tentativas acabarem.
      </li>
      <li>
        <strong>Agente.</strong> O modelo escolhe a ferramenta, os argumentos e a hora de parar. O código executa os pedidos e
        impõe os limites.
      </li>
    </ol>

    <h3>Um passo de cada vez, ou um plano antes</h3>
    <p>
      O laço mais comum é o <strong>ReAct</strong>, de Yao e colegas (2022). O modelo escreve um pensamento e pede uma ação. O seu
      código devolve uma observação, e tudo recomeça. Cada chamada ao modelo é um <em>passo</em>:
    </p>
    ${codigo(
      [
        'Pensamento: preciso ver a fatura.',
        'Ação: ler_fatura(mes="maio")',
        'Observação: 2 cobranças de R$ 49,90',
        'Pensamento: parece duplicada.',
        'Ação: buscar_politica("estorno")',
      ].join('\n'),
    )}
    <p>
      A alternativa é <strong>planejar e executar</strong>. O modelo escreve o plano inteiro, o código o executa, e o modelo só
      volta para responder ou para refazer o plano se algo falhar. São menos chamadas, e uma pessoa pode ler o plano antes. Em
      troca, ele reage pior a surpresas.
    </p>

    <h3>Memória</h3>
    <p>
      O modelo não se lembra de nada entre duas chamadas. A <strong>memória de curto prazo</strong> de um agente é o histórico:
      o pedido, as ações e os resultados, reenviados a cada passo. Ele tem que caber na janela de contexto, o máximo de tokens que
      o modelo lê de uma vez. Numa tarefa longa, é preciso resumi-lo.
    </p>
    <p>
      A <strong>memória de longo prazo</strong> fica fora do modelo, num banco ou num arquivo: "este cliente prefere ser avisado
      por e-mail". Ela sobrevive à conversa e só entra no prompt quando uma busca a traz.
    </p>

    <h3>Vários agentes</h3>
    <p>
      Num <strong>sistema multiagente</strong>, um agente coordena outros, cada um com o seu histórico. Para pesquisar vinte
      concorrentes, cada um lê muito sobre alguns e devolve um resumo curto. Isso ajuda quando as partes são independentes e o
      material não cabe numa janela só. E sai caro. Nos dados da Anthropic (2025), um agente gastava cerca de 4 vezes os tokens de
      uma conversa comum, e um sistema multiagente, cerca de 15 vezes.
    </p>

    <h3>As proteções</h3>
    <div class="destaque">
      🛡️ Todo agente precisa de seis proteções, os <em>guardrails</em> (em
      <a href="#/ia-generativa/seguranca-producao/teoria">Segurança, custo e deploy</a>, o nome fica só para as checagens
      da entrada e da saída). Elas ficam no código, porque o modelo pode ignorar um pedido
      feito no prompt.
      <ol>
        <li>Um <strong>limite de passos</strong>.</li>
        <li>Um <strong>orçamento</strong> de tokens ou de dinheiro.</li>
        <li>Um <strong>tempo máximo</strong> (timeout).</li>
        <li>Ferramentas com a <strong>menor permissão</strong> que resolve: quem só consulta não pode apagar.</li>
        <li><strong>Aprovação humana</strong> antes do que é caro ou não se desfaz: enviar, pagar, apagar.</li>
        <li>Um <strong>trace</strong>, o registro de cada passo, para saber depois o que houve.</li>
      </ol>
    </div>

    <h3>Muitos passos, muitas chances de errar</h3>
    <p class="destaque">
      ⚠️ Um modelo que acerta 95% dos passos acerta dez seguidos com chance 0,95¹⁰ ≈ 60%. Com vinte, sobram 36%.
    </p>
    <p>
      A conta supõe erros independentes e sem conserto. Um agente às vezes percebe o erro e tenta outra coisa, e aí paga em passos
      o que deixou de pagar em falhas. Para saber o saldo, é preciso medir.
    </p>

    <h2>Agentes, medidos num simulador</h2>
    <p>
      No projeto guiado, um agente atende ${tarefas.todas} pedidos de uma loja. O modelo é <strong>simulado</strong>, e a
      frequência de cada defeito foi escolhida por nós. Os números ensinam o que medir, e não descrevem nenhum modelo de verdade.
      Para separar o efeito da sorte, refizemos tudo com outras ${sementes} sementes.
    </p>

    <h3>Os erros se acumulam</h3>
    <p>
      São ${tarefas.fixas} tarefas <em>fixas</em>, sempre com as mesmas 3 consultas, e ${tarefas.abertas} <em>abertas</em>, com 2 a
      9 ações que variam. Dos dois tipos, ${tarefas.arriscadas} terminam com mais uma ação, arriscada: enviar um e-mail ou emitir um
      reembolso. O agente tem três defeitos:
    </p>
    <ul>
      <li>
        <strong>Erra de ferramenta</strong>, em cerca de 5% dos passos, e mais quando o histórico cresce. Perde um passo e segue.
      </li>
      <li><strong>Fica preso num laço</strong>, repetindo a última ação, e custa a sair.</li>
      <li><strong>Responde antes da hora</strong>, sem ter feito tudo. Aí a tarefa está perdida.</li>
    </ul>
    <p>
      Com um limite folgado, de 40 passos, ele resolve ${pc(porLimite[40].sucesso)} das tarefas. A média esconde o tamanho delas. O
      sucesso é de ${pc(porTamanho['2-3'])} nas de 2 ou 3 ações, ${pc(porTamanho['4-5'])} nas de 4 ou 5, ${pc(porTamanho['6-7'])} nas
      de 6 ou 7 e ${pc(porTamanho['8-10'])} nas de 8 a 10. A terceira faixa teve sorte: nas outras sementes, a média dela foi de
      ${REPETICOES.sucessoCom6ou7Acoes}%. Quem só testa pedidos curtos vê um agente bem melhor do que ele é.
    </p>

    <h3>O limite de passos e o laço</h3>
    ${figuraLimite()}
    <p>
      Um limite de 4 passos corta tarefas que iam dar certo: três consultas e a resposta já usam os quatro. Na outra ponta, ir de 12
      para 40 rende ${inteiro(porLimite[40].sucesso - porLimite[12].sucesso)} pontos de sucesso e gasta
      ${medidas.tokensAMaisDe12a40}% mais tokens. Quem gasta são as poucas execuções presas num laço.
    </p>
    <p>
      Faça a conta. A primeira chamada lê E₀ = 1.200 tokens. Cada passo deixa no histórico um <em>registro</em>, a ação e o
      resultado dela, de Δ = 550. A segunda chamada relê um registro, a terceira relê dois, e assim por diante. Como
      0 + 1 + … + (n − 1) = n(n − 1) ÷ 2, a entrada de n chamadas soma n × E₀ + Δ × n(n − 1) ÷ 2:
    </p>
    <ul>
      <li>preso até a 12ª chamada: 12 × 1.200 + 550 × 66 = 50.700 tokens;</li>
      <li>preso até a 40ª: 40 × 1.200 + 550 × 780 = 477.000 tokens.</li>
    </ul>
    <p>
      São 3,3 vezes as chamadas e 9,4 vezes os tokens. <strong>A entrada cresce com o quadrado do número de passos.</strong>
    </p>
    <p>
      É melhor atacar a causa. Quando a mesma ação aparece três vezes seguidas, o código avisa o modelo: "você está se repetindo;
      mude de abordagem". Com esse aviso e 40 passos, o sucesso foi de ${pc(comAviso.sucesso)}, com ${pc(comAviso.economia)} menos
      tokens. Nas outras sementes, o corte ficou entre ${corteDoAviso.minimo}% e ${corteDoAviso.maximo}%. Use o aviso <em>e</em> o
      limite. O modelo simulado atende ao aviso; um de verdade pode ignorá-lo, ou alternar entre duas ações e escapar da regra.
      E, fora do simulador, compare também os argumentos: ler três faturas diferentes não é um laço.
    </p>

    <h3>Compactar o histórico</h3>
    <p>
      Outro jeito de domar o quadrado é parar de reenviar tudo. Mande só uma <em>janela</em> com os 4 últimos registros, mais um
      resumo do resto, de 300 tokens. Numa tarefa de 12 chamadas:
    </p>
    <ul>
      <li>as 5 primeiras não mudam: 5 × 1.200 + 550 × (0 + 1 + 2 + 3 + 4) = 11.500;</li>
      <li>as outras 7 leem 1.200 + 550 × 4 + 300 = 3.700 cada uma, ou 25.900;</li>
      <li>o total é 37.400, contra 50.700: 26% a menos, sem contar o que custa escrever o resumo.</li>
    </ul>
    <p>
      No projeto, o corte foi de ${pc(compactacao.emTodas)} no geral, porque a maioria das tarefas acaba antes de encher a janela. Nas
      ${compactacao.longas} que tinham levado 8 chamadas ou mais, foi de ${pc(compactacao.nasLongas)}. Desconfie desse segundo número.
      Escolhemos essas tarefas por terem sido longas, e parte delas só teve azar. Basta rodá-las de novo, sem compactar nada, e o gasto
      cai ${pc(LONGAS.soDeRepetir, 0)}: é a <em>regressão à média</em>. A comparação justa cobra as mesmas execuções longas dos dois
      jeitos. Nela, compactar corta ${pc(LONGAS.naMesmaExecucao, 0)}.
    </p>
    <p>
      E o resumo pode perder o fato de que a resposta precisava. O sucesso caiu ${formatar(compactacao.perda, 1)} pontos no projeto,
      mas parte disso também é azar. Nas outras sementes, a queda média foi de ${formatar(perdaDaCompactacao.media, 1)} ponto, e só
      apareceu em ${perdaDaCompactacao.sementesComPerda} das ${sementes}. Uma perda pequena assim se esconde no ruído de
      ${tarefas.todas} tarefas. Compacte as longas, e meça a perda com várias rodadas.
    </p>

    <h3>Uma vez ou sempre: pass^k</h3>
    <p>
      O mesmo pedido pode dar certo hoje e errado amanhã. Por isso, rode cada tarefa k vezes e faça três perguntas. Quantas
      execuções deram certo? É o <strong>pass^1</strong>. Quantas tarefas deram certo em <em>pelo menos uma</em> rodada? É o
      <strong>pass@k</strong>. Quantas deram certo em <em>todas</em>? É o <strong>pass^k</strong>, proposto por Yao e colegas (2024).
    </p>
    ${figuraRodadas()}
    <p>
      O pass@4, de ${pc(rodadas.emAlguma)}, interessa quando dá para tentar várias vezes e reconhecer a tentativa boa, como num
      programa com testes. No atendimento, cada cliente recebe uma tentativa só. O pass^4 diz em quantos pedidos quatro clientes com
      o mesmo problema sairiam todos atendidos: ${pc(rodadas.emTodas)}.
    </p>
    <p>
      Se toda execução fosse um sorteio independente, com a mesma chance, o pass^4 seria 0,8717⁴ ≈ ${pc(rodadas.seIndependentes)}. O
      valor medido fica acima disso, aqui e nas outras ${REPETICOES.passKAcimaDoIndependente} sementes, porque as falhas se concentram nas tarefas
      difíceis. Uma rodada só não revela quais são as instáveis. Avalie um agente com várias.
    </p>

    <h3>Verificar, rotear e pedir aprovação</h3>
    <p>
      Um desenho barato que falha muito não é tão barato. Por isso, a última coluna divide o custo pelo sucesso. Os preços são
      ilustrativos: US$ 3 por milhão de tokens de entrada e US$ 15 por milhão de saída.
    </p>
    ${tabela(
      ['Desenho', 'Sucesso', 'US$ por tarefa', 'US$ por resolvida'],
      [
        linhaDe('Agente com aviso de laço', agente),
        linhaDe('O mesmo, com verificador', verificado),
        linhaDe('Só workflow', workflow),
        linhaDe('Roteador', roteador),
      ],
    )}
    <ul>
      <li>
        <strong>Verificar.</strong> Antes de a resposta sair, uma conferência independente vê se a tarefa foi mesmo feita. Se não foi,
        o agente continua. Demos ao verificador 90% de chance de perceber uma resposta prematura, e ele pegou
        ${respostasErradas.pegas} de ${respostasErradas.vistas}. O custo por tarefa resolvida subiu só
        ${porcento(verificado.porResolvida / agente.porResolvida - 1)} (de ${pc(custoDoVerificador.minimo)} a
        ${pc(custoDoVerificador.maximo)} nas outras sementes). Mas o nosso é gratuito e nunca barra uma resposta certa. Se o seu for
        outro modelo, ponha na conta as chamadas e os alarmes falsos dele.
      </li>
      <li>
        <strong>Rotear.</strong> O workflow custa 1/${inteiro(verificado.custo / workflow.custo)} do agente com verificador, mas só é
        confiável nas tarefas fixas. O roteador manda as fixas a ele e as abertas ao agente. Isso cortou
        ${porcento(1 - roteador.custo / verificado.custo)} do custo do agente, em troca de
        ${inteiro(verificado.sucesso - roteador.sucesso)} pontos de sucesso: o workflow falha em algumas fixas, e o roteador às
        vezes lhe manda uma aberta por engano. Por tarefa resolvida, o workflow sozinho ainda é o mais barato, mas deixa
        ${pc(100 - workflow.sucesso, 0)} dos clientes sem solução. A escolha depende do preço de um cliente mal atendido, que a tabela
        não traz.
      </li>
      <li>
        <strong>Pedir aprovação.</strong> Solto, o agente fez ${aprovacao.indevidasSem} ações indevidas, e-mails e reembolsos fora de
        hora: uma a cada ${inteiro(tarefas.todas / aprovacao.indevidasSem)} tarefas. Com uma pessoa aprovando, nenhuma, ao preço de
        ${aprovacao.pedidosPorMil} pedidos de aprovação por mil tarefas. O sucesso foi de ${pc(aprovacao.sucessoCom)} nos dois casos:
        ele não enxerga o estrago. <strong>Conte as ações indevidas à parte.</strong> E não espere sempre um zero, porque a pessoa
        também se distrai. Nas outras sementes, a média caiu de ${formatar(indevidas.sem, 1)} para ${formatar(indevidas.com, 1)}, e em
        ${indevidas.sementesComAlguma} das ${sementes} passou pelo menos uma.
      </li>
    </ul>

    <h3>Como colocar um agente em produção, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se não'],
      [
        ['1. O caminho é mesmo imprevisível?', 'Escreva um workflow, ou mande a ele os casos fixos.'],
        ['2. Há limite de passos e de tokens?', 'Ponha os dois, escolhidos pela curva de sucesso e gasto.'],
        ['3. O código percebe um laço?', 'Avise o modelo quando ele repetir a mesma ação.'],
        ['4. Algo independente confere a resposta?', 'Acrescente testes, regras ou outro modelo.'],
        ['5. Cada tarefa foi avaliada várias vezes?', 'Rode k vezes e olhe o pass^k.'],
        ['6. As ações arriscadas pedem aprovação?', 'Exija-a, e conte as indevidas à parte do sucesso.'],
        ['7. As tarefas longas são compactadas?', 'Use uma janela e um resumo, e meça a perda.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Agente:</strong> quando a tarefa é aberta, o resultado pode ser conferido e um erro tem custo tolerável. Consertar um
        programa que tem testes é o caso típico: não se sabe o caminho, os testes dizem se chegou, e a mudança se desfaz.
      </li>
      <li>
        <strong>Workflow:</strong> quando você consegue desenhar o fluxograma. Triagem de chamados, extração de dados, respostas sobre
        documentos. Com muito volume, a diferença de custo pesa.
      </li>
      <li>
        <strong>Avaliador-otimizador:</strong> quando há critérios claros e uma crítica melhora o texto, como numa resposta que precisa
        trazer o prazo e não pode fazer promessas.
      </li>
      <li>
        <strong>Não use um agente</strong> quando uma chamada resolve, quando a resposta tem que sair em um ou dois segundos, ou quando
        um erro é grave e ninguém consegue conferi-lo a tempo.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Resolve tarefas sem caminho fixo.</li>
          <li>Adapta-se ao que encontra, até a um erro de ferramenta.</li>
          <li>Combina várias ferramentas sozinho.</li>
          <li>Onde ele é demais, os padrões de workflow são simples e fáceis de testar.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>O custo e a espera crescem a cada passo.</li>
          <li>Os erros se acumulam ao longo do laço.</li>
          <li>É difícil de testar e de prever.</li>
          <li>Abre mais espaço para ações indevidas e para a injeção de prompt: uma ordem escondida num texto que ele lê.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      O pedido é: "Qual plano de celular com pelo menos 20 GB sai mais barato em um ano? Mande o resumo por e-mail". Quanto custa
      atendê-lo, a US$ 3 por milhão de tokens de entrada e US$ 15 por milhão de saída?
    </p>
    <p>
      Um agente faz n = 6 chamadas. Cinco pedem ferramentas: buscar os planos, ler o primeiro, ler o segundo, calcular e enviar o
      e-mail. A sexta é a resposta. A primeira lê E₀ = 1.200 tokens, entre instruções, ferramentas e pedido. Toda chamada escreve 150.
      Cada passo acrescenta ao histórico Δ = 550: os 150 do modelo e 400 do resultado da ferramenta.
    </p>
    <div class="formula">
      entrada da chamada i<br>= E₀ + (i − 1) × Δ<br><br>entrada total<br>= n × E₀ + Δ × n(n − 1) ÷ 2<br><br>custo<br>= (3 × entrada + 15 × saída) ÷ 10⁶
    </div>
    <ol>
      <li><strong>As entradas.</strong> São 1.200, 1.750, 2.300, 2.850, 3.400 e 3.950 tokens.</li>
      <li>
        <strong>Os totais.</strong> A entrada é 6 × 1.200 + 550 × 15 = 15.450 tokens. A saída é 6 × 150 = 900.
      </li>
      <li>
        <strong>O custo do agente.</strong> A entrada custa US$ 0,04635, e a saída, US$ 0,01350. Somando, cerca de US$ 0,060 por pedido.
      </li>
      <li>
        <strong>O mesmo pedido num workflow.</strong> Uma chamada o classifica (600 tokens de entrada e 20 de saída). O código busca os
        planos e faz as contas. Outra chamada redige o resumo (1.400 e 200), e o código o envia. O custo é
        2.000 × 3 ÷ 1.000.000 + 220 × 15 ÷ 1.000.000 = US$ 0,0093.
      </li>
      <li>
        <strong>A comparação.</strong> O agente custa cerca de 6,4 vezes o workflow. Com 10.000 pedidos por dia, são US$ 598,50 contra
        US$ 93. Se esse pedido chega o dia inteiro, você está pagando para o modelo redescobrir sempre o mesmo caminho.
      </li>
    </ol>
    ${figuraEntradas()}
    <p>
      A conta é a do preço cheio. O cache do prompt, com que o provedor cobra menos pelo começo repetido de cada chamada, reduz a
      diferença, mas as chamadas continuam sendo seis.
    </p>
    <p>
      No laboratório, este agente aparece passo a passo, com o custo de cada chamada. Experimente um limite de passos baixo demais e a
      pausa para aprovar o e-mail.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Um agente é um <code>for</code> em volta de uma chamada. O resto são as proteções: o limite de passos, o orçamento, a aprovação
      antes do e-mail e uma linha de trace por passo. Quando um limite estoura, o programa lança um erro, em vez de entregar meia
      resposta.
      Para encurtar, o texto de qualquer exceção volta ao modelo; em produção, deixe-o no log, como em
      <a href="#/ia-generativa/tool-calling/teoria">Uso de ferramentas</a>, porque ele pode conter segredos. Os nomes dos
      modelos mudam: use um que a sua conta ofereça.
    </p>
    ${codigo(AGENTE)}
    <p>
      Em produção, ninguém fica diante de um <code>input()</code>. A aprovação vira uma fila ou um botão, e pode levar horas. Enquanto
      espera, o estado do agente precisa ficar salvo. A lição de <a href="#/ia-generativa/langgraph/teoria">LangGraph</a>
      resolve isso com um <em>checkpointer</em>, que guarda o
      estado, e um <em>interrupt</em>, que pausa a execução.
    </p>

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Os padrões e o custo de vários agentes:</strong> o primeiro texto da Anthropic dá exemplos de cada padrão. O segundo conta
        o que deu errado num sistema multiagente de pesquisa, e em que tarefas ele paga o que custa.
      </li>
      <li>
        <strong>pass^k com modelos de verdade:</strong> no τ-bench, de Yao e colegas (2024), o agente atende um cliente simulado, e
        confere-se o banco de dados no fim. Os melhores modelos da época tinham um pass^8 abaixo de 25% nas tarefas de varejo.
      </li>
      <li>
        <strong>Planejar antes de agir:</strong> o ReWOO, de Xu e colegas (2023), escreve o plano sem esperar as observações e deixa de
        reenviar o histórico a cada ferramenta. Leia-o ao lado do ReAct.
      </li>
      <li>
        <strong>Aprender com a tentativa que falhou:</strong> no Reflexion, de Shinn e colegas (2023), o agente escreve o que deu errado e
        lê essa anotação na tentativa seguinte. Os pesos do modelo não mudam.
      </li>
    </ul>
  `;
}
