/*
 * Builds the theory page of the tool-calling lesson as one HTML string, mixing Portuguese prose
 * with code listings, tables, figures and measured numbers. Two Python listings are put together
 * once, when the module loads, and are only displayed: no TypeScript here runs them. The page
 * function then pulls simulated results from the guided project and from the lesson's data module,
 * formats them, and drops them into the sentences that discuss them. Much of the surrounding prose
 * states conclusions and arithmetic typed by hand, so a change in the imported figures updates the
 * numbers but not the words around them.
 */
import { inteiro } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/tool-calling';
import { COM_SINONIMOS, REPETICOES, VALIDAS_E_ERRADAS } from './dados';
import { figuraCiclo, figuraEscolha, figuraParalelo, pc } from './figuras';

/**
 * Becomes the first line of both Python listings, so the two carry the same notice and it is
 * edited in one place. The leading # is part of the text on purpose: it makes the notice a Python
 * comment, so a reader can paste the whole listing and run it. Keep it on a single line, because
 * after a line break the rest would fall outside the Python comment, and the pasted program would
 * stop with a syntax error.
 */
const AVISO = '# para rodar no seu PC (não roda neste app) · conferido em dez/2026';

/**
 * The loop asks the model, runs the requested tools and sends back the results, for at most six
 * rounds. An unknown name is rejected first, since the schema lookup would otherwise raise a
 * KeyError outside the handled cases. Arguments are validated before the function is called. For
 * the sample question the weather tool raises TimeoutError, which becomes a result with is_error,
 * while the dollar quote succeeds; threads.map keeps request order, and both results go into one
 * user message placed after the assistant message holding their ids. Python braces such as {texto}
 * stay literal here because only a dollar sign directly before a brace starts a TypeScript
 * interpolation.
 */
const LACO_MANUAL = py`
  ${AVISO}
  # pip install "anthropic>=1.13" "jsonschema>=4"; a chave vai em ANTHROPIC_API_KEY.
  import logging
  from concurrent.futures import ThreadPoolExecutor

  import anthropic
  import jsonschema

  # Respostas fixas. Numa chamada HTTP de verdade, ponha um timeout.
  # Devolva texto: um dicionário passa antes por json.dumps.
  def consultar_clima(cidade):
      raise TimeoutError('o serviço de clima não respondeu em 3 s')

  def cotacao_moeda(moeda):
      return {'USD': 'USD = R$ 5,40', 'EUR': 'EUR = R$ 6,30'}[moeda]

  def definir(nome, descricao, **campos):
      return {'name': nome, 'description': descricao, 'strict': True,
              'input_schema': {'type': 'object', 'properties': campos,
                               'required': list(campos), 'additionalProperties': False}}

  FERRAMENTAS = [
      definir('consultar_clima', 'Previsão do tempo de uma cidade. Use para hoje e amanhã.',
              cidade={'type': 'string', 'description': 'Só o nome. Exemplo: Recife'}),
      definir('cotacao_moeda', 'Cotação atual de uma moeda, em reais. Não tem histórico.',
              moeda={'type': 'string', 'enum': ['USD', 'EUR']}),
  ]
  ESQUEMAS = {f['name']: f['input_schema'] for f in FERRAMENTAS}
  FUNCOES = {'consultar_clima': consultar_clima, 'cotacao_moeda': cotacao_moeda}

  def executar(pedido):
      resultado = {'type': 'tool_result', 'tool_use_id': pedido.id}
      erro = lambda texto: {**resultado, 'content': f'Erro: {texto}', 'is_error': True}
      if pedido.name not in FUNCOES:
          return erro(f'ferramenta desconhecida: {pedido.name}')
      try:
          jsonschema.validate(pedido.input, ESQUEMAS[pedido.name])
          return {**resultado, 'content': FUNCOES[pedido.name](**pedido.input)}
      except jsonschema.ValidationError as e:
          return erro(e.message)
      except TimeoutError as e:
          return erro(e)
      except Exception:  # os detalhes ficam no log: podem conter segredos
          logging.exception('falha em %s', pedido.name)
          return erro('falha interna da ferramenta')

  cliente = anthropic.Anthropic()

  def responder(pergunta, max_passos=6):
      mensagens = [{'role': 'user', 'content': pergunta}]
      for _ in range(max_passos):
          resposta = cliente.messages.create(
              # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
              model='claude-sonnet-5-5', max_tokens=4096,
              tools=FERRAMENTAS, messages=mensagens)
          if resposta.stop_reason == 'end_turn':
              return ''.join(b.text for b in resposta.content if b.type == 'text')
          if resposta.stop_reason != 'tool_use':  # um corte ou uma recusa
              raise RuntimeError(f'resposta incompleta: {resposta.stop_reason}')

          pedidos = [b for b in resposta.content if b.type == 'tool_use']
          with ThreadPoolExecutor() as threads:
              resultados = list(threads.map(executar, pedidos))
          mensagens.append({'role': 'assistant', 'content': resposta.content})
          mensagens.append({'role': 'user', 'content': resultados})  # todos juntos
      raise RuntimeError(f'sem resposta em {max_passos} passos')

  print(responder('Vou a Recife amanhã. Como está o tempo lá e quanto está o dólar?'))
`;

/**
 * Does the job of the manual loop with the SDK's runner, for the quote tool alone. The schema and
 * description come from the signature and docstring, so the Literal type plays the part of the
 * enum list in the other listing, and editing the docstring changes what the model is told. The
 * limit of six matches max_passos. If the sixth reply still asks for a tool, its stop_reason is
 * tool_use rather than end_turn, so the check after the run raises an error instead of printing a
 * partial answer. Keep tool name, values and wording in step with the manual version, since the
 * page compares them.
 */
const TOOL_RUNNER = py`
  ${AVISO}
  # pip install "anthropic>=1.13"
  from typing import Literal

  import anthropic

  @anthropic.beta_tool
  def cotacao_moeda(moeda: Literal['USD', 'EUR']) -> str:
      """Cotação atual de uma moeda, em reais. Não tem histórico.

      Args:
          moeda: O código da moeda. Exemplo: USD, para o dólar americano.
      """
      return {'USD': 'USD = R$ 5,40', 'EUR': 'EUR = R$ 6,30'}[moeda]

  final = anthropic.Anthropic().beta.messages.tool_runner(
      # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
      model='claude-sonnet-5-5', max_tokens=4096, max_iterations=6,
      tools=[cotacao_moeda],
      messages=[{'role': 'user', 'content': 'Quanto está o dólar?'}],
  ).until_done()

  if final.stop_reason != 'end_turn':  # no limite de passos, ele para sem dar erro
      raise RuntimeError(f'resposta incompleta: {final.stop_reason}')
  print(''.join(b.text for b in final.content if b.type == 'text'))
`;

/**
 * Takes no arguments and rebuilds the page from module-level data on each call. The cost formula
 * is typed by hand and only its last figure is interpolated, so both must rest on the same
 * assumptions: 60 × 110 + 600 = 7,200 tokens per call, × 2.2 × 100,000 = 1,584 million tokens, × 3
 * dollars = 4,752. With 8 tools the same sum gives 1,480 tokens per call, or about 977 dollars.
 * With cached definitions at a tenth of the price it is 660 + 600 = 1,260 full-price tokens, or
 * about 832. Changing an assumption in the project means rewriting this formula and the
 * 6,600-of-7,200 remark too.
 */
export function teoria(): string {
  // These groups come from the guided project, and the text also reads medidas directly for the
  // tool and task counts, the router's recall and the two disagreement counts. Each group has its
  // own display path: rates go through pc, latencies and costs through inteiro, and the four error
  // counts are printed as they are. The accuracy with 60 tools appears in four places, two
  // paragraphs and two rows of the cost table, because caching changes the price and not the
  // choice. Before accepting new measurements, reread the sentences that interpret them, such as
  // the halved latency, the 10-point description gain and the less-than-one-in-a-thousand remark.
  const { validas, erros, acerto, latencia, reembolsos, custos } = medidas;
  // Here acertoCom60 is a range across repeated simulator seeds, with minimo and maximo, while
  // acerto.com60 above is the single rate measured in the project; the names are easy to swap. The
  // values in these ranges are printed without pc, and the template types the percent sign or the
  // word for points itself, so they must arrive already on a 0 to 100 scale and rounded for
  // display. The sentence around them says the router and the good description won every time,
  // which holds only while both minimum gains are above zero, and calls the project's rate lucky,
  // which needs it near the top of the range.
  const { acertoCom60, ganhoDoRoteador, ganhoDaDescricao } = REPETICOES;

  // Interpolations run in reading order, and the figure, table and code helpers supply markup in
  // place. In the latency table, as const keeps each row a label and measurement pair; without it
  // the elements widen to a union and destructuring media and p95 fails type checking. The
  // duplicate-refund table is fixed text: 0.9 is 0.8 success plus 0.1 timeout after executing, and
  // 0.090 + 0.009 + 0.009 = 0.108 assumes at most three attempts. The worked example is fixed too:
  // 950 + 80 + 120 = 1,150, so parallel input totals 2,100 against 3,150. Its R$ 5,40 reply must
  // match the quote in the Python listings.
  return html`
    <h2>O que é</h2>
    <p>
      Pergunte a um modelo de linguagem onde está o seu pedido 4521. Ele não tem como saber: a resposta mora no banco de dados da
      loja. Mas, se você avisar que existe uma função <code>consultar_pedido</code>, ele pode responder assim:
    </p>
    ${codigo('{"name": "consultar_pedido",\n "input": {"numero": 4521}}')}
    <p>
      O seu código lê esse JSON, roda a função e devolve o resultado: "em trânsito". Só então o modelo escreve a resposta ao
      cliente. Isso é o <strong>uso de ferramentas</strong>, ou <em>tool calling</em> (também chamado de
      <em>function calling</em>). <strong>O modelo não executa nada.</strong> Ele escreve o nome de uma ferramenta e os argumentos,
      em JSON. Quem decide se executa, e executa, é o seu código.
    </p>
    <p>
      Com isso, o modelo alcança dados atuais e privados, delega as contas exatas e age em outros sistemas: abre um chamado, marca
      uma reunião. É a base das duas próximas lições. Um <a href="#/ia-generativa/agentes/teoria">agente</a> repete esse
      ciclo até concluir uma tarefa, e o <a href="#/ia-generativa/mcp/teoria">MCP</a> é um protocolo
      que padroniza como as ferramentas são oferecidas.
    </p>

    <h2>Intuição</h2>
    <p>
      Pense num almoxarifado. O engenheiro não entra no depósito. Ele preenche uma requisição, com o código da peça e a quantidade.
      O almoxarife confere o papel, busca a peça e a entrega, ou avisa que acabou. O engenheiro é o modelo. O formulário em branco
      é o <strong>esquema</strong> da ferramenta, a lista dos seus campos e tipos. O almoxarife é o seu código.
    </p>
    ${figuraCiclo()}
    <p>Os nomes mudam de um provedor de modelos para outro. Na API da Anthropic, o ciclo é este:</p>
    <ol>
      <li>
        <strong>Você envia a conversa e as ferramentas.</strong> Cada uma tem <code>name</code>, <code>description</code> e
        <code>input_schema</code>, o esquema dos argumentos em JSON Schema. O código da função não vai.
      </li>
      <li>
        <strong>O modelo pede.</strong> A resposta traz um ou mais blocos <code>tool_use</code>, cada um com <code>id</code>,
        <code>name</code> e <code>input</code>. O campo <code>stop_reason</code>, que diz por que ele parou de escrever, vale
        <code>"tool_use"</code>.
      </li>
      <li>
        <strong>Você valida e executa.</strong> Para cada pedido, monta um bloco <code>tool_result</code>, com aquele
        <code>id</code> em <code>tool_use_id</code>. É assim que o modelo sabe qual resultado é de qual pedido.
      </li>
      <li>
        <strong>Você reenvia o histórico inteiro</strong>, agora com os pedidos e os resultados, porque a API não se lembra da
        chamada anterior. O modelo pede mais ferramentas ou responde. O ciclo acaba quando <code>stop_reason</code> vale
        <code>"end_turn"</code>.
      </li>
    </ol>
    <p>
      <strong>Chamadas em paralelo.</strong> O clima não depende do dólar, então o modelo pode pedir os dois de uma vez. Rode as
      duas funções ao mesmo tempo e devolva todos os resultados da rodada <em>numa só mensagem</em>, de papel <code>user</code>.
      Nenhum pedido pode ficar sem resultado.
    </p>
    <p>
      <strong>Uma falha também é um resultado.</strong> Se a ferramenta falhar, devolva um <code>tool_result</code> com
      <code>is_error: true</code> e uma frase que ajude: "o CEP deve ter 8 dígitos" ensina mais que "erro 400". O modelo pode
      corrigir o pedido, tentar outro caminho ou avisar o usuário. Ponha em toda chamada externa um <strong>timeout</strong>, o
      prazo depois do qual você desiste de esperar. E limite as tentativas, para que uma API fora do ar não prenda a conversa num
      laço.
    </p>
    <p>
      <strong>A descrição é uma instrução.</strong> O nome, a descrição e o esquema são tudo o que o modelo sabe da ferramenta.
      Escreva-os para um colega no primeiro dia de trabalho:
    </p>
    <ul>
      <li>Diga quando usar, e quando não: "Use para um pedido já feito. Não calcula frete."</li>
      <li>Explique cada argumento, com formato e exemplo: "data no formato AAAA-MM-DD, como 2026-03-15".</li>
      <li>
        Se só alguns valores servem, liste-os em <code>enum</code>. Marque como obrigatório só o que é mesmo: um campo exigido que o
        usuário não informou convida o modelo a inventá-lo.
      </li>
      <li>
        Prefira poucas ferramentas, bem separadas. Se você hesita entre <code>buscar_pedido</code> e <code>ver_pedido</code>, o
        modelo também hesita.
      </li>
      <li>Devolva resultados enxutos. Cada token deles volta em todas as chamadas seguintes.</li>
    </ul>
    <p>
      <strong>Quem decide se há chamada.</strong> Com <code>tool_choice</code> do tipo <code>auto</code>, o padrão, o modelo decide.
      Com <code>none</code>, ele responde sem ferramentas. Os tipos <code>any</code> (alguma ferramenta) e <code>tool</code> (uma
      que você indica) forçam a chamada, mas dependem do modelo: os mais novos da Anthropic os recusam com um erro. Já
      <code>strict: true</code>, na definição da ferramenta, faz os argumentos seguirem o esquema. Garante o formato, e não que o
      valor seja o certo.
    </p>
    <p>
      <strong>Ferramentas de cliente e de servidor.</strong> As desta lição são de cliente: rodam no seu código. Os provedores
      também oferecem ferramentas de servidor, como busca na web e execução de código. O modelo continua só pedindo, mas quem
      executa é o provedor, e o resultado já vem na resposta.
    </p>
    <p class="destaque">
      ⚠️ Os argumentos são texto gerado por um modelo. Trate-os como um formulário preenchido por um desconhecido. Confira os tipos,
      as faixas e as permissões: o pedido 4521 é mesmo deste cliente? Quem diz qual é o cliente é o login, nunca o modelo. Antes de
      pagar, apagar ou enviar, peça a confirmação de uma pessoa. E cuidado com o que as ferramentas trazem: uma página ou um e-mail
      pode conter ordens, que o modelo às vezes obedece. É a <strong>injeção indireta de prompt</strong>, assunto da lição de
      <a href="#/ia-generativa/seguranca-producao/teoria">segurança, custo e deploy</a>.
    </p>

    <h2>Ferramentas, medidas num sistema de atendimento</h2>
    <p>
      No projeto guiado, o assistente de uma loja tem ${medidas.ferramentas} ferramentas: 5 ações (consultar, listar, criar,
      cancelar e atualizar) para 12 domínios (pedido, fatura, reembolso…). Ele recebe ${medidas.tarefas} tarefas, como "corrige o
      chamado 3364". O modelo é <strong>simulado</strong> e imita os enganos de costume: confunde ferramentas parecidas, erra o tipo
      de um argumento, inventa um campo. A frequência de cada engano foi escolhida por nós. As taxas abaixo ensinam a medir, e não
      descrevem nenhum modelo de verdade.
    </p>

    <h3>Validar e devolver o erro</h3>
    <p>
      Com as ${medidas.ferramentas} ferramentas à vista, ${pc(validas.primeira)} das chamadas foram válidas na primeira tentativa.
      As outras tinham um campo que não existe (${erros.extra}), um tipo errado, como o id em texto (${erros.tipo}), um valor fora
      da lista (${erros.enum}) ou um campo obrigatório faltando (${erros.faltando}). Nenhuma delas chega a ser executada: o erro
      volta ao modelo, que tenta de novo. Com uma só retentativa, as válidas subiram para ${pc(validas.segunda)}. O simulador
      não lê o erro: ele imita o efeito, errando menos na segunda vez.
    </p>
    <p>
      Mas válida não quer dizer certa. <code>cancelar_pedido(id=4521)</code> passa em qualquer esquema, mesmo que o cliente só
      quisesse ver o pedido. Das chamadas que terminaram válidas, ${VALIDAS_E_ERRADAS.total} eram da ferramenta errada, e
      ${VALIDAS_E_ERRADAS.comEfeito} dessas criariam, cancelariam ou alterariam alguma coisa. A escolha da ferramenta se mede à
      parte, contra um gabarito.
    </p>

    <h3>Quantas ferramentas mostrar</h3>
    ${figuraEscolha()}
    <p>
      Com 5 ferramentas visíveis, o modelo escolheu a certa em ${pc(acerto.com5, 0)} das tarefas. Com 60, em ${pc(acerto.com60)}. A
      queda foi posta no simulador, que perde 0,4 ponto de acerto por ferramenta. Num modelo de verdade, o tamanho dela depende do
      modelo e de quanto as ferramentas se parecem. Meça com as suas.
    </p>
    <p>
      Não é preciso jogar ferramentas fora. Basta não mostrar todas de uma vez. Um <strong>roteador</strong> lê a mensagem do
      cliente antes do modelo e separa as candidatas. O do projeto fica com as 8 que têm mais palavras em comum com ela. Incluiu a
      certa em ${pc(medidas.recallDoRoteador, 0)} das tarefas, e o acerto final subiu para ${pc(acerto.roteado)}. Buscar primeiro
      e escolher depois é também como Qin e colegas (2023) e Patil e colegas (2023) lidam com milhares de APIs.
    </p>
    <p>
      Desconfie desses 100%. Nas nossas tarefas, o cliente sempre chama o domínio pela palavra que está no nome da ferramenta.
      Trocamos cada uma por um sinônimo ("encomenda" em vez de "pedido", "estorno" em vez de "reembolso"), e a certa só ficou
      entre as 8 em ${pc(COM_SINONIMOS.recall, 0)} das tarefas. O que o roteador deixa de fora, o modelo não tem como escolher: o
      acerto caiu a ${pc(COM_SINONIMOS.acerto, 0)}, muito pior que sem roteador. Teste-o com mensagens reais. Se faltar
      vocabulário, compare os textos por embeddings, como no RAG.
    </p>
    <p>
      A descrição também pesa. Com 20 ferramentas, a versão "consultar pedido" deu ${pc(acerto.descricaoRuim)}, e "Busca e devolve
      os dados de um pedido pelo id", ${pc(acerto.descricaoBoa)}. O simulador não lê o texto: os 10 pontos também foram postos por
      nós. O que você leva é o jeito de comparar, nas <em>mesmas</em> tarefas. Em ${medidas.soBoa} delas só a descrição boa acertou,
      e em ${medidas.soRuim}, só a pobre. Se as duas fossem equivalentes, cada desacordo seria um cara ou coroa, e um placar tão
      desigual sairia menos de uma vez em mil. Repare que a pior ainda ganhou ${medidas.soRuim} vezes: um exemplo isolado não decide
      nada.
    </p>
    <p>
      Com outras ${REPETICOES.sementes} sementes do simulador, o roteador e a descrição boa venceram sempre, mas o tamanho da
      vantagem variou: de ${ganhoDoRoteador.minimo} a ${ganhoDoRoteador.maximo} pontos para ele, de ${ganhoDaDescricao.minimo} a
      ${ganhoDaDescricao.maximo} para ela. Com as 60 à vista, o acerto ficou entre ${acertoCom60.minimo}% e ${acertoCom60.maximo}%;
      os ${pc(acerto.com60)} do projeto tiveram sorte.
    </p>

    <h3>Paralelo, quando dá</h3>
    <p>
      Um atendimento faz três consultas independentes, cada uma com mediana de 300 ms. Simulamos mil atendimentos. O p95 é o tempo
      que só 5% deles ultrapassam.
    </p>
    ${tabela(
      ['As três consultas', 'Média', 'p95'],
      (
        [
          ['Em sequência', latencia.sequencial],
          ['Em paralelo', latencia.paralelo],
        ] as const
      ).map(([modo, { media, p95 }]) => [modo, `${inteiro(media)} ms`, `${inteiro(p95)} ms`]),
    )}
    <p>
      O tempo caiu à metade, e não a um terço, porque o paralelo <strong>espera a mais lenta</strong>. Cada consulta fica abaixo de
      300 ms metade das vezes. As três juntas, só em ½ × ½ × ½ = 1/8 das vezes.
    </p>
    <p>
      E nem tudo pode andar junto. Se o frete precisa do CEP que está no pedido, ele espera o pedido. O tempo total passa a ser o
      do <strong>caminho crítico</strong>, a cadeia de dependências mais demorada. Com o pedido (300 ms), depois o frete (100 ms) e,
      ao lado deles, a fatura (250 ms), são 400 ms. Acelerar a fatura não adianta nada.
    </p>

    <h3>Retentar sem duplicar</h3>
    <p>
      Você chama <code>criar_reembolso</code> e recebe um timeout. O reembolso foi criado? Não dá para saber. Talvez o servidor
      tenha feito tudo, e só a resposta se perdeu.
    </p>
    <p>
      No projeto, cada tentativa tem 10% de chance de falhar sem efeito, 10% de dar timeout depois de executar e 80% de dar certo.
      Com até 3 tentativas, o reembolso saiu para ${pc(reembolsos.criados)} dos 2.000 pedidos. Parece ótimo, mas em
      ${pc(reembolsos.duplicados)} ele saiu duas vezes, ou três. Confira à mão. Para duplicar, é preciso um timeout (0,1) e, depois
      dele, outra tentativa que execute (0,9). Uma falha sem efeito (0,1) ainda cabe antes ou no meio:
    </p>
    ${tabela(
      ['Caminho', 'Probabilidade'],
      [
        ['timeout, executa', '0,1 × 0,9 = 0,090'],
        ['timeout, falha, executa', '0,1 × 0,1 × 0,9 = 0,009'],
        ['falha, timeout, executa', '0,1 × 0,1 × 0,9 = 0,009'],
        ['<strong>Algum dos três</strong>', '<strong>0,108</strong>'],
      ],
    )}
    <p>
      O remédio é tornar a operação <strong>idempotente</strong>: repeti-la tem o mesmo efeito de fazê-la uma vez. O seu código cria
      um identificador para aquele reembolso, a <strong>chave de idempotência</strong>, e manda <em>o mesmo</em> em todas as
      tentativas. O servidor precisa fazer a parte dele: guardar o resultado de cada chave e, se ela se repetir, devolvê-lo sem
      executar de novo. No projeto, os duplicados caíram a zero.
    </p>
    <p>
      A chave identifica a operação, e não a tentativa. O <code>id</code> do bloco <code>tool_use</code> não basta: se o modelo lê o
      erro e pede de novo, vem outro <code>id</code>. Se cada compra só admite um reembolso, <code>reembolso-4521</code> serve.
    </p>

    <h3>O custo das definições</h3>
    <p>
      As definições viajam no prompt de toda chamada, usadas ou não. Suponha 110 tokens por definição, 600 para o resto do prompt,
      2,2 chamadas por tarefa e 100 mil tarefas por mês. A um preço ilustrativo de US$ 3 por milhão de tokens de entrada:
    </p>
    <div class="formula">
      (60 × 110 + 600) × 2,2 × 100.000<br>= 1.584 milhões de tokens<br>1.584 × US$ 3 = US$ ${inteiro(custos.todas)} por mês
    </div>
    <p>
      De cada 7.200 tokens, 6.600 são definições. Há duas saídas. Uma é o roteador. A outra é o <strong>cache do prompt</strong>: o
      provedor guarda o começo que se repete e cobra menos para relê-lo. Aqui, um décimo do preço.
    </p>
    ${tabela(
      ['O modelo vê', 'Entrada por mês', 'Ferramenta certa'],
      [
        ['60 ferramentas', `US$ ${inteiro(custos.todas)}`, pc(acerto.com60)],
        ['8, pelo roteador', `US$ ${inteiro(custos.roteadas)}`, pc(acerto.roteado)],
        ['60, com cache', `US$ ${inteiro(custos.comCache)}`, pc(acerto.com60)],
      ],
    )}
    <p>
      O cache só barateia: o modelo continua escolhendo entre 60. O roteador custa US$ ${inteiro(custos.roteadas - custos.comCache)}
      a mais e protege também o acerto, desde que a ferramenta certa esteja entre as 8. A linha do cache é o melhor caso, em que
      toda chamada encontra as definições já guardadas. E os dois descontos não se somam de graça: cada lista diferente que o
      roteador monta é outro começo de prompt, que precisa ser guardado à parte.
    </p>

    <h3>Como desenhar as ferramentas, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se não'],
      [
        [
          '1. Toda chamada é validada contra o esquema antes de executar?',
          'Valide, e devolva o erro ao modelo, com um limite de tentativas.',
        ],
        [
          '2. O modelo vê no máximo umas 10 a 20 ferramentas?',
          'Meça o acerto. Se ele caiu, junte as parecidas ou use um roteador.',
        ],
        [
          '3. As descrições dizem quando usar e o que a ferramenta não faz?',
          'Reescreva, e compare as versões nas mesmas tarefas.',
        ],
        ['4. As chamadas independentes rodam em paralelo?', 'Rode-as juntas, cada uma com o seu timeout.'],
        [
          '5. As ferramentas que alteram algo têm chave de idempotência?',
          'Acrescente a chave. Sem ela, confira o que aconteceu antes de repetir.',
        ],
        ['6. As ações irreversíveis pedem confirmação?', 'Pare antes de executar e pergunte a uma pessoa.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li><strong>Dados atuais ou privados:</strong> a cotação de hoje, o estoque, o saldo de um cliente.</li>
      <li><strong>Ações:</strong> abrir um chamado, agendar uma visita, emitir a segunda via de um boleto.</li>
      <li>
        <strong>Contas exatas e regras de negócio:</strong> juros, frete, prazo de troca. O modelo entende o pedido, e uma função
        testada faz a conta.
      </li>
      <li>
        <strong>Busca sob demanda:</strong> em vez de buscar documentos para toda pergunta, o modelo decide se busca, e o quê.
      </li>
      <li>
        <strong>Quando não usar:</strong> se os passos são sempre os mesmos, chame as funções você mesmo e ponha os resultados no
        prompt. Sai mais barato, e não há escolha para errar. Se você só quer extrair campos de um texto, use
        <a href="#/ia-generativa/saida-estruturada/teoria">saída estruturada</a>.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>A resposta se apoia em dados de verdade, e não na memória do modelo.</li>
          <li>Aproveita as funções e as APIs que você já tem.</li>
          <li>O controle fica no seu código, que valida, registra e pode recusar.</li>
          <li>Uma capacidade nova é uma função e uma descrição, sem treinar nada.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Cada rodada de ferramentas é mais uma chamada ao modelo, com o histórico inteiro.</li>
          <li>O modelo pode errar a ferramenta ou inventar um argumento plausível.</li>
          <li>As definições gastam tokens mesmo quando nenhuma é usada.</li>
          <li>Um engano ou um ataque deixa de ser uma frase errada e vira uma ação.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      "Vou a Recife amanhã. Como está o tempo lá e quanto está o dólar?" A resposta precisa de duas ferramentas,
      <code>consultar_clima</code> e <code>cotacao_moeda</code>. Quanto se ganha quando o modelo pede as duas de uma vez?
    </p>
    <p>
      Os números são ilustrativos. A primeira chamada tem 950 tokens de entrada: o prompt de sistema, 4 definições de ferramentas e
      a pergunta. Cada <code>tool_use</code> gasta 40 tokens de saída, cada resultado acrescenta 60 de entrada, e a resposta final
      tem 60. Uma chamada ao modelo leva 1,2 s; o clima, 0,8 s; o câmbio, 0,5 s.
    </p>
    <div class="formula">
      próxima entrada = entrada anterior<br>+ saída dela + resultados devolvidos<br><br>tempo = soma das chamadas ao modelo<br>+ a
      ferramenta mais lenta de cada rodada
    </div>
    <ol>
      <li>
        <strong>Em paralelo.</strong> A chamada 1 lê 950 tokens e escreve os dois pedidos, 80. A chamada 2 lê 950 + 80 + 2 × 60 =
        1.150 e escreve a resposta, 60. A entrada soma 950 + 1.150 = <strong>2.100</strong>.
      </li>
      <li>
        <strong>Em sequência.</strong> A chamada 1 lê 950 e pede o clima, com 40. A 2 lê 950 + 40 + 60 = 1.050 e pede o câmbio. A 3
        lê 1.050 + 40 + 60 = 1.150 e responde. A entrada soma <strong>3.150</strong>.
      </li>
      <li>
        <strong>A diferença.</strong> A saída é a mesma, 140 tokens. Na entrada, 1.050 dos 3.150, cerca de 33%, eram evitáveis: são
        a chamada do meio, que releu tudo só para pedir o câmbio.
      </li>
      <li>
        <strong>O tempo.</strong> Em paralelo, o câmbio termina enquanto se espera o clima: 1,2 + 0,8 + 1,2 =
        <strong>3,2 s</strong>. Em sequência, 1,2 + 0,8 + 1,2 + 0,5 + 1,2 = <strong>4,9 s</strong>.
      </li>
    </ol>
    ${figuraParalelo()}
    <p>
      E se o clima der timeout? O resultado dele volta com <code>is_error: true</code>, ao lado da cotação, e o modelo responde com
      o que tem: "Não consegui ver o clima agora. O dólar está em R$ 5,40." No laboratório, ligue e desligue o paralelo e a falha, e
      acompanhe as mensagens uma a uma.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Primeiro, o laço escrito à mão, com o SDK da Anthropic. O clima falha de propósito, como na primeira figura. Repare no limite
      de 6 passos, nos erros que viram resultados e na mensagem única que leva todos eles. Os nomes dos modelos mudam: use um que a
      sua conta ofereça. Os dois programas foram conferidos com um servidor local no lugar do provedor.
    </p>
    ${codigo(LACO_MANUAL)}
    <p>
      O SDK também traz o laço pronto, o <em>tool runner</em>, ainda em beta. Ele monta o esquema a partir da assinatura e da
      docstring da função, valida os argumentos e devolve as exceções ao modelo, com <code>is_error</code> e o texto delas. Neste
      uso, as ferramentas de uma rodada são executadas uma depois da outra. As permissões e as confirmações continuam por sua conta.
    </p>
    ${codigo(TOOL_RUNNER)}
    <p>
      Na Responses API da OpenAI, o ciclo é o mesmo. O pedido é um item <code>function_call</code>, com um <code>call_id</code>, e
      você responde com um item <code>function_call_output</code> que leva o mesmo <code>call_id</code>. Os argumentos chegam como
      texto JSON, em <code>arguments</code>, e precisam de um <code>json.loads</code>. Não há <code>is_error</code>: escreva o erro
      no próprio <code>output</code>.
    </p>

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Escrever ferramentas:</strong> <em>Writing effective tools for agents</em> mostra como escolher quais criar, que
        nomes dar, o que devolver e como avaliar cada mudança.
      </li>
      <li>
        <strong>Muitas ferramentas:</strong> no ToolLLM, de Qin e colegas (2023), um buscador treinado recomenda candidatas entre
        mais de 16 mil APIs. No Gorilla, de Patil e colegas (2023), o modelo recebe a documentação buscada na hora e acompanha as
        mudanças dela.
      </li>
      <li>
        <strong>Idempotência:</strong> a documentação da Stripe diz como gerar as chaves, por quanto tempo elas valem e o que
        acontece se a mesma chave vier com outros parâmetros.
      </li>
      <li>
        <strong>Como um modelo aprende a pedir:</strong> no Toolformer, de Schick e colegas (2023), ele insere chamadas em textos
        comuns e treina só com aquelas cujo resultado o ajudou a prever a continuação.
      </li>
    </ul>
  `;
}
