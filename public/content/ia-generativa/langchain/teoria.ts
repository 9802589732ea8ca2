/*
 * Produces the lesson's theory page as one HTML string, mixing fixed Portuguese prose with
 * numbers, tables, figures and Python listings. Measurements come from the guided project's
 * module, while the worked batch example and the repeated-seed ranges come from the local data
 * module. The function first derives a few totals and then fills one large template, passing
 * values through formatting helpers on the way. The Python programs are constants that are only
 * displayed, never run from here. Much of the prose states conclusions drawn from the numbers, so
 * a change in the data calls for rereading the sentences around it.
 */
import { formatar, inteiro, porcento } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/langchain';
import { JOB, REPETICOES, tempoDoLote } from './dados';
import { figuraCadeia, figuraConcorrencia, figuraDisponibilidade, figuraLote, pc, segundos } from './figuras';

/**
 * This listing is text for the reader to copy, so its correctness is not checked by TypeScript.
 * Its `\n` sequences must reach the page as a backslash and an n: in an untagged template they
 * would become real line breaks inside Python string literals, so the `py` tag cannot simply be
 * dropped. A dollar sign directly before a brace would start an interpolation, while plain
 * `{contexto}` is left alone. Within the Python, the dictionary keys must match the prompt's
 * placeholders, and the ids '1' to '5' are what `formatar` prints in brackets so that the model
 * can cite them as integers in `fontes`.
 */
const RAG_COM_LCEL = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  # pip install "langchain>=1.4" langchain-openai langchain-huggingface sentence-transformers
  from langchain.chat_models import init_chat_model
  from langchain_core.prompts import ChatPromptTemplate
  from langchain_core.runnables import RunnablePassthrough
  from langchain_core.vectorstores import InMemoryVectorStore
  from langchain_huggingface import HuggingFaceEmbeddings
  from pydantic import BaseModel, Field

  # Um modelo sai de linha em cerca de um ano. Os atuais: developers.openai.com/api/docs/models
  modelo = init_chat_model('openai:gpt-6.1-terra')  # a chave vem de OPENAI_API_KEY

  TRECHOS = {
      '1': 'O reembolso cai na fatura em até 2 ciclos.',
      '2': 'Produtos com defeito têm 90 dias para troca.',
      '3': 'O frete da troca é por conta da loja.',
      '4': 'Pedidos acima de R$ 200 têm frete grátis.',
      '5': 'Trocas sem defeito: até 30 dias após a entrega.',
  }
  embeddings = HuggingFaceEmbeddings(
      model_name='sentence-transformers/paraphrase-multilingual-MiniLM-L12-v2')
  banco = InMemoryVectorStore(embeddings)
  banco.add_texts(list(TRECHOS.values()), ids=list(TRECHOS))
  retriever = banco.as_retriever(search_kwargs={'k': 4})

  class Resposta(BaseModel):
      texto: str = Field(description='A resposta, em até 3 frases')
      fontes: list[int] = Field(description='Os ids dos trechos usados')

  prompt = ChatPromptTemplate.from_messages([
      ('system', 'Responda só com base no contexto. Se não estiver lá, diga que não sabe.'),
      ('human', '<contexto>\n{contexto}\n</contexto>\n{pergunta}'),
  ])

  def formatar(documentos):
      return '\n'.join(f'[{d.id}] {d.page_content}' for d in documentos)

  cadeia = (
      {'contexto': retriever | formatar, 'pergunta': RunnablePassthrough()}
      | prompt
      | modelo.with_structured_output(Resposta)
  )

  resposta = cadeia.invoke('Posso trocar um produto com defeito depois de 60 dias?')
  print(resposta.texto, resposta.fontes)

  # Com return_exceptions, uma falha ocupa o seu lugar na lista e não derruba o lote.
  perguntas = ['Quem paga o frete da troca?', 'Quando cai o reembolso?']
  print(cadeia.batch(perguntas, config={'max_concurrency': 10}, return_exceptions=True))
`;

/**
 * The agent listing contrasts with the chain: here the model decides whether to use the tool. The
 * function's name, its `numero: int` parameter and its docstring are what the model is told about
 * the tool, so editing the docstring changes behaviour and not just documentation. An unknown
 * order number returns a sentence instead of raising, which gives the model something to answer
 * with. For order 4521 the expected run has two model calls, one requesting the tool and one
 * replying, so `run_limit=5` leaves room for three more before the cap applies. The final loop
 * then prints four messages.
 */
const AGENTE = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  # pip install "langchain>=1.4" langchain-openai
  from langchain.agents import create_agent
  from langchain.agents.middleware import ModelCallLimitMiddleware
  from langchain.chat_models import init_chat_model
  from langchain.tools import tool

  PEDIDOS = {4521: 'enviado, chega em 2 dias úteis'}

  @tool
  def consultar_pedido(numero: int) -> str:
      """Consulta a situação de um pedido da loja pelo número."""
      return PEDIDOS.get(numero, 'pedido não encontrado')

  agente = create_agent(
      # Um modelo sai de linha em cerca de um ano. Os atuais: developers.openai.com/api/docs/models
      init_chat_model('openai:gpt-6.1-terra'),
      tools=[consultar_pedido],
      system_prompt='Você atende os clientes de uma loja. Seja breve.',
      middleware=[ModelCallLimitMiddleware(run_limit=5)],  # no máximo 5 chamadas ao modelo
  )

  estado = agente.invoke({'messages': [{'role': 'user', 'content': 'Cadê o pedido 4521?'}]})
  for mensagem in estado['messages']:  # pergunta, pedido de ferramenta, resultado, resposta
      mensagem.pretty_print()
`;

/**
 * The order of the Python statements matters: `Settings` is global in LlamaIndex, and the
 * embedding model has to be set before `from_documents`, which uses it to compute the vectors. The
 * question must later be embedded with the same model, or the similarity scores mean nothing. The
 * question, the embedding model and the 4 retrieved passages match the LCEL listing, so readers
 * can compare the two programs; change them together. Unlike that listing, this one reads a folder
 * named `politicas`, which the reader must provide. Its header also omits the "conferido" note, in
 * agreement with the prose saying it was not executed.
 */
const RAG_COM_LLAMAINDEX = py`
  # para rodar no seu PC (não roda neste app)
  # pip install llama-index llama-index-embeddings-huggingface
  from llama_index.core import Settings, SimpleDirectoryReader, VectorStoreIndex
  from llama_index.embeddings.huggingface import HuggingFaceEmbedding
  from llama_index.llms.openai import OpenAI

  # Um modelo sai de linha em cerca de um ano. Os atuais: developers.openai.com/api/docs/models
  Settings.llm = OpenAI(model='gpt-6.1-terra')
  Settings.embed_model = HuggingFaceEmbedding(
      model_name='sentence-transformers/paraphrase-multilingual-MiniLM-L12-v2')

  documentos = SimpleDirectoryReader('politicas').load_data()  # uma pasta com os seus arquivos
  indice = VectorStoreIndex.from_documents(documentos)  # corta em nós e calcula os embeddings
  motor = indice.as_query_engine(similarity_top_k=4)

  resposta = motor.query('Posso trocar um produto com defeito depois de 60 dias?')
  print(resposta)
  for no in resposta.source_nodes:
      print(no.metadata['file_name'], no.score)
`;

/**
 * Repeats the chain from `RAG_COM_LCEL` so that the worked example can show it alone, ahead of the
 * full program. The two copies are separate strings: renaming a key, a placeholder or `Resposta`
 * in one requires the same edit in the other and in the numbered walkthrough. The leading
 * dictionary is legal Python because `|` falls back to the Runnable on its right, which turns the
 * dictionary into parallel branches. Traced for the 60-day question, the branches yield `contexto`
 * and `pergunta`, the prompt yields 2 messages, and the last stage yields an object whose `fontes`
 * is [2].
 */
const CADEIA_DO_EXEMPLO = py`
  cadeia = (
      {'contexto': retriever | formatar,
       'pergunta': RunnablePassthrough()}
      | prompt
      | modelo.with_structured_output(Resposta)
  )
`;

/**
 * Takes no arguments and changes none of the data it reads, so repeated calls rebuild the same
 * page from the same measurements. Only interpolated values follow the data. Statements such as
 * "quatro em cada cinco falhas", the outage lengths of 30, 25 and 60 s, the 2,000 requests, the
 * 1,700 tokens per call and the 10%, 6% and 3% defect rates are typed into the prose. When the
 * simulation's parameters change, compare those phrases with the new results, because nothing here
 * will signal a mismatch.
 */
export function teoria(): string {
  // The names and keys used here form a contract with the project module. `lotes` is indexed by
  // concurrency (10, 20, 50), while `politicas` and `falhas` are indexed by descriptive labels,
  // including spaces and accents, such as 'tolerante + 1 retentativa'. Renaming a label there
  // means renaming it here: a missing policy would throw when its field is read, and a missing
  // failure rate would hand `undefined` to the formatter. `umPorUm` is read directly from
  // `medidas`; it is the total for 1,000 sequential calls, which is why dividing it by 1,000 gives
  // the average latency quoted in the text.
  const { lotes, politicas, quedas, cache, falhas, rastro } = medidas;
  // Picks the policy that retries four times with doubling waits, and only its average wait is
  // used below. That average is small because requests that succeed at once count as zero: if 1
  // request in 100 waited the full 1 + 2 + 4 + 8 = 15 s, the mean would rise by just 0.15 s. The
  // prose therefore also reports how many requests waited 15 s and still failed. Do not confuse
  // this entry with `REPETICOES.exponenciais`, which is a pair of bounds taken over other seeds.
  const exponenciais = politicas['4 retentativas exponenciais'];
  // Adds the model calls of every stage, giving the real cost of what the user sees as one
  // `invoke`. The page also divides the limit of 300 calls per minute by this sum: with 6 calls
  // per question, 300 ÷ 6 = 50 questions per minute. That quotient is printed without a formatter,
  // so it reads well while the total divides 300 evenly; 7 calls would print a long decimal
  // fraction. The quiz also quotes the 6 as literal text, so a new stage in the trace affects that
  // file too.
  const chamadasDoRastro = soma(Object.values(rastro).map(({ chamadas }) => chamadas));
  // This total is the denominator of the share column and of the answer stage's percentage, so it
  // must be known before any table row is built. Because it sums the same `rastro` that the table
  // lists, the unrounded shares add up to 1, although the displayed percentages may miss 100 by a
  // point through rounding. At least one stage must have used tokens, since a zero total would
  // make each share NaN. The table walks the stages with `Object.entries`, so the rows keep the
  // order in which the project recorded its named stages.
  const tokensDoRastro = soma(Object.values(rastro).map(({ tokens }) => tokens));
  // Formats a pair of bounds as the Portuguese phrase "de … a …". The pair is read by position,
  // lowest first, and nothing sorts it, so swapped bounds would print a reversed range. Both ends
  // go through `pc` with the same second argument, which keeps their precision equal. It serves
  // the two ranges over other seeds, for the fallback model and for the backoff; the refusal
  // counts in `recusasSemFolga` are not percentages and are joined with " e " after the word
  // "entre" instead.
  const faixa = ([minimo, maximo]: readonly [number, number]) => `de ${pc(minimo, 1)} a ${pc(maximo, 1)}`;
  // The number of calls left once repeated questions are answered from the cache. `JOB.repetidas`
  // is a count and not a share; the text divides it by `JOB.perguntas` when it needs the
  // percentage. With, say, 1,000 questions of which 300 repeat, 700 calls remain, and at
  // concurrency 10 and 2 s each the formula gives ⌈700 ÷ 10⌉ × 2 = 140 s instead of 200 s. The
  // estimate treats a cache hit as taking no time, and it holds only if duplicates are removed
  // before the batch starts, since two copies sent together would both miss.
  const ineditas = JOB.perguntas - JOB.repetidas;

  // Everything inside `${…}` is evaluated during this call, so an exception in one figure or table
  // leaves no page at all. In the worked example the operands come from `JOB` and the results from
  // `tempoDoLote`; both follow the data, but the printed ⌈ ⌉ formula must stay the one that
  // function applies. The saturation sum, 300 ÷ 60 = 5 per second times 2 s = 10, is fixed text,
  // and so is the closing check that ten calls every 2 s make 300 per minute. Listings go through
  // `codigo`, and a literal backtick in the prose would end the template.
  return html`
    <h2>O que é</h2>
    <p>
      Seu assistente responde às dúvidas de uma loja com o modelo de um provedor. Aí pedem que você teste o de outro. O cliente
      da API é diferente, as mensagens têm outro formato, a resposta vem em outro campo. A ideia do programa é a mesma, e você
      reescreve metade dele.
    </p>
    <p>
      O <strong>LangChain</strong> é um <em>framework</em> para aplicações com LLMs: um conjunto de peças prontas e um jeito de
      encaixá-las. Ele oferece uma <strong>interface comum</strong>, em que trocar de provedor é quase só trocar um texto, de
      <code>'openai:…'</code> para <code>'anthropic:…'</code>. E oferece centenas de <strong>integrações</strong>, instaladas à
      parte: modelos, leitores de documentos, bancos vetoriais, ferramentas.
    </p>
    <p>Desde a versão 1, do fim de 2025, ele se organiza assim:</p>
    <ul>
      <li>
        <strong><code>langchain</code></strong> traz o <code>create_agent</code>, que monta um agente sobre o
        <a href="#/ia-generativa/langgraph/teoria">LangGraph</a>, o assunto da
        próxima lição. Você o ajusta com <em>middleware</em>, código que roda em volta de cada chamada ao modelo ou a uma
        ferramenta. Há middleware pronto para retentar, resumir o histórico, pedir a aprovação de uma pessoa e aplicar proteções
        (<em>guardrails</em>), como um filtro de dados pessoais.
      </li>
      <li>
        <strong><code>langchain-core</code></strong> traz a base: as mensagens, os prompts, os Runnables e a LCEL, que você vai
        ver a seguir.
      </li>
      <li>
        <strong><code>langchain-classic</code></strong> guarda as peças antigas, como <code>LLMChain</code>,
        <code>RetrievalQA</code> e <code>AgentExecutor</code>. Um tutorial que as importa de <code>langchain</code> é anterior à
        versão 1, e hoje dá erro já no <code>import</code>.
      </li>
    </ul>
    <p>
      O <strong>LlamaIndex</strong> é a alternativa que parte dos dados. Ele lê documentos de muitas fontes, corta-os em trechos
      (que chama de <em>nós</em>), monta índices e responde a consultas sobre eles. Para agentes, tem os <em>workflows</em>. Os
      dois fazem RAG e agentes; o que muda é onde cada um poupa mais trabalho.
    </p>

    <h2>Intuição</h2>
    <p>
      Um prompt recebe variáveis e devolve mensagens. Um modelo recebe mensagens e devolve outra. Um <em>parser</em> recebe essa
      mensagem e tira dela o que o seu código quer. Um <em>retriever</em> recebe uma pergunta e devolve trechos. São quatro
      peças com a mesma forma: entra um valor, sai outro.
    </p>
    <p>No LangChain, essa forma se chama <strong>Runnable</strong>. Todo Runnable tem os mesmos métodos:</p>
    <ul>
      <li><code>invoke(x)</code> processa uma entrada;</li>
      <li><code>batch(xs)</code> processa uma lista, várias entradas ao mesmo tempo, e devolve as saídas na mesma ordem;</li>
      <li><code>stream(x)</code> entrega a saída aos pedaços, conforme ela fica pronta.</li>
    </ul>
    <p>
      Os três têm versões assíncronas, que não travam o programa enquanto esperam: <code>ainvoke</code>, <code>abatch</code> e
      <code>astream</code>.
    </p>
    <p>
      Peças de mesma forma se encaixam. Em <code>prompt | modelo | parser</code>, a saída de cada uma é a entrada da seguinte.
      Essa notação é a <strong>LCEL</strong> (<em>LangChain Expression Language</em>), e é Python comum: a classe define o que o
      operador <code>|</code> faz. A linha não chama o modelo. Ela monta uma <strong>cadeia</strong>, que é um novo Runnable e
      só roda quando você pede.
    </p>
    ${figuraCadeia()}
    <p>
      A figura simplifica um detalhe. O retriever devolve só os trechos, e o prompt precisa também da pergunta. Para isso, a LCEL aceita um
      <strong>dicionário de Runnables</strong>. Os ramos recebem a mesma entrada, rodam lado a lado e entregam um dicionário com
      as mesmas chaves. Um ramo busca o contexto, o outro só repete a pergunta, e os dois chegam juntos ao prompt.
    </p>
    <p>As peças que você mais vai encontrar:</p>
    <ul>
      <li>
        <strong>Modelo de chat:</strong> <code>init_chat_model('provedor:modelo')</code>. O <code>invoke</code> dele devolve uma
        <code>AIMessage</code>, com o texto e os tokens gastos. Com <code>with_structured_output(Classe)</code>, devolve um objeto da sua classe.
      </li>
      <li>
        <strong>Prompt:</strong> <code>ChatPromptTemplate.from_messages</code>, um molde de mensagens com as variáveis entre
        chaves.
      </li>
      <li>
        <strong>Parser:</strong> <code>StrOutputParser</code> tira o texto da mensagem; <code>JsonOutputParser</code> o lê como
        JSON.
      </li>
      <li>
        <strong>Retriever:</strong> <code>as_retriever(search_kwargs={'k': 4})</code>, num banco vetorial. Cada busca devolve 4 objetos
        <code>Document</code>, cada um com um trecho e os seus metadados.
      </li>
      <li>
        <strong>Ferramenta:</strong> o decorador <code>@tool</code> descreve uma função para o modelo, a partir do nome, dos
        tipos e da docstring.
      </li>
      <li>
        <strong>Agente:</strong> <code>create_agent(modelo, tools=[…])</code>, o laço que chama o modelo e executa as ferramentas
        que ele pede, até vir a resposta.
      </li>
    </ul>
    <p class="destaque">
      ⚠️ <strong>Quando NÃO usar framework.</strong> Muita aplicação é um prompt e uma chamada, e cabe em vinte linhas com o
      SDK, a biblioteca do próprio provedor. Schluntz e Zhang (2024), da Anthropic, recomendam começar assim. Cada camada de
      abstração esconde o prompt que foi enviado e a resposta que voltou, e são eles que você precisa ver quando algo dá errado.
      O framework se paga quando há vários provedores, muitas integrações ou um agente com estado.
    </p>

    <h2>O que um framework faz por baixo, medido</h2>
    <p>
      No projeto guiado, você constrói um mini-LCEL em cerca de 40 linhas: um <code>Runnable</code> com <code>invoke</code> e
      <code>batch</code>, o <code>|</code> que vira sequência e o dicionário que vira ramos. É o desenho do
      <code>langchain-core</code>, sem as integrações. Depois mede o que um framework dá e o que ele esconde. O provedor é
      <strong>simulado</strong>: as latências, as quedas e os defeitos foram escolhidos por nós. Leve daqui os mecanismos, e
      meça as taxas no seu sistema.
    </p>

    <h3>Concorrência tem teto</h3>
    <p>
      Mil chamadas de cerca de 2 s, uma de cada vez, levaram ${segundos(medidas.umPorUm)}. Em quase todo esse tempo, um
      programa só espera a resposta. Então dá para esperar várias juntas. O número de chamadas em andamento é a
      <strong>concorrência</strong>, que o <code>batch</code> recebe em <code>max_concurrency</code>. Com 10, o lote levou
      ${segundos(lotes[10].livre)}.
    </p>
    <p>
      Por que não 50? Porque o provedor tem um limite, aqui de 300 chamadas por minuto. O que passa disso volta com o
      <strong>erro 429</strong> (<em>Too Many Requests</em>), e o nosso simulador tenta de novo 2 s depois.
    </p>
    ${figuraConcorrencia()}
    <p>
      Dá para prever à mão. Mil chamadas, a 300 por minuto, pedem 1.000 ÷ 300 ≈ 3,3 minutos: uns 200 s, por maior que seja a
      concorrência. E 300 por minuto são 5 por segundo. Se entram 5 por segundo e cada uma dura 2 s, há 10 em andamento:
    </p>
    <div class="formula">concorrência que satura<br>= limite por segundo<br>× latência média<br>= 5 × 2 = 10</div>
    <p>
      Com 20 e com 50, o tempo mal se mexeu: ${segundos(lotes[20].limitado)} e ${segundos(lotes[50].limitado)}. Ficou um pouco
      abaixo de 200 s porque a cota de cada minuto pode ser gasta logo no começo dele. O preço foram
      ${inteiro(lotes[20].recusas)} e ${inteiro(lotes[50].recusas)} recusas, contra nenhuma com 10.
    </p>
    <p>
      Esse zero teve ajuda: as chamadas duram, em média, ${formatar(medidas.umPorUm / 1000)} s, e sobra uma folga. Com a média em
      2 s exatos, a concorrência 10 teve entre ${REPETICOES.recusasSemFolga.join(' e ')} recusas por lote, em ${REPETICOES.sementes}
      sementes. Com 9, não houve nenhuma. Fique um pouco abaixo da conta. O provedor costuma limitar também os tokens por minuto: faça a
      conta para os dois limites e use a menor concorrência.
    </p>
    <p>
      Quem decide a concorrência é o limite do provedor, e não o número de núcleos. Por isso, passe sempre
      <code>max_concurrency</code>. Sem ele, o <code>batch</code> usa o número de núcleos mais 4, até 32, e o
      <code>abatch</code> dispara todas as chamadas de uma vez.
    </p>

    <h3>Retentar não cobre uma queda</h3>
    <p>
      Agora são 2.000 pedidos, ao longo de uns 50 minutos. O provedor principal falha ao acaso em 1% das chamadas e sai do ar
      três vezes, por 30, 25 e 60 s. Sem nenhuma defesa, ${quedas.falhasAoAcaso} pedidos se perderam ao acaso e
      ${quedas.pedidos}, nas quedas.
    </p>
    ${figuraDisponibilidade()}
    <p>
      Duas retentativas, com 1 s de espera, salvaram os ${quedas.falhasAoAcaso} do acaso, mas só ${quedas.salvosComDuas} dos
      ${quedas.pedidos} das quedas. Dobrar a espera a cada falha é o <strong>backoff exponencial</strong>. Com quatro
      retentativas, ele insiste por 1 + 2 + 4 + 8 = 15 s, e salvou ${quedas.salvosComQuatro} dos ${quedas.pedidos}. A espera
      média cresceu só ${formatar(exponenciais.espera)} s, mas a média engana: os outros
      ${quedas.pedidos - quedas.salvosComQuatro} esperaram 15 s para receber um erro.
    </p>
    <p>
      Um <strong>modelo reserva</strong>, de outro provedor, chamado logo na primeira falha, levou os atendidos a
      ${pc(politicas['reserva depois de 1 falha'].atendidos)}. No LangChain, é
      <code>principal.with_fallbacks([reserva])</code>. Em ${REPETICOES.sementes} outras sementes, o reserva atendeu
      ${faixa(REPETICOES.reserva)} dos pedidos, e o backoff, ${faixa(REPETICOES.exponenciais)}. O ganho supõe que os dois
      provedores não caiam juntos, e que você tenha avaliado as respostas do reserva.
    </p>
    <p>
      Cada defesa tem o seu lugar. Para a falha passageira, backoff com <strong>jitter</strong>, um sorteio na espera que impede
      todos os clientes de voltarem no mesmo instante. Para a queda, outro provedor.
    </p>
    <p class="destaque">
      ⚠️ Retentativas em camadas se multiplicam. O <code>with_retry()</code> do LangChain faz até 3 tentativas, e o SDK da
      OpenAI, por baixo dele, faz até 3 em cada uma. Contra um servidor local que só respondia com erro, um <code>invoke</code>
      virou 9 requisições. Pelo mesmo motivo, o reserva só entra depois que o SDK desiste. Para que entre na primeira falha,
      crie o principal com <code>max_retries=0</code>.
    </p>

    <h3>Cache: a chave decide</h3>
    <p>
      Um cache guarda cada resposta sob uma chave e a devolve quando a chave se repete. Para você, "Qual o prazo de troca?" e
      "qual o prazo de troca ??" são a mesma pergunta. Para um cache de texto exato, como o <code>InMemoryCache</code> do
      LangChain, são duas.
    </p>
    <p>
      Em 2.000 perguntas de um FAQ, o texto exato acertou ${pc(cache.exato, 1)}. Normalizado antes (minúsculas, espaços,
      pontuação do fim), acertou ${pc(cache.normalizado, 1)}: tudo o que havia para acertar, porque o resto são perguntas
      inéditas. A 1.700 tokens por chamada, esse cache poupou cerca de ${formatar(cache.tokensPoupados / 1e6, 1)} milhões de
      tokens.
    </p>
    <p>
      Não passe do ponto. Se a chave também apaga os números, o acerto vai a ${pc(cache.semDigitos)}, e é um desastre: todo
      cliente que pergunta pelo seu pedido recebe a resposta sobre o pedido de outro. Tudo o que muda a resposta tem que estar na
      chave. Já as paráfrases ("até quando posso trocar?") pedem um <strong>cache semântico</strong>, que compara embeddings. O
      risco é o mesmo, então meça o limiar de similaridade em pares de perguntas que você conferiu.
    </p>

    <h3>Pedir JSON por texto</h3>
    <p>
      Quando só o prompt pede JSON, o modelo simulado o põe num bloco de código de Markdown com 10% de chance. Escreve uma frase
      antes com 6% e deixa uma vírgula a mais com 3%. Quanto disso cada leitor aguenta?
    </p>
    ${tabela(
      ['Como ler a resposta', 'Falhas em 2.000'],
      [
        ['<code>json.loads</code> direto', pc(falhas.estrito)],
        ['Recortar do primeiro "{" ao último "}"', pc(falhas.tolerante)],
        ['O mesmo, e pedir de novo se falhar', pc(falhas['tolerante + 1 retentativa'])],
        ['Saída estruturada nativa do provedor', pc(falhas['saída estruturada nativa'], 0)],
      ],
    )}
    <p>
      O recorte resolve o bloco de código e a frase, que eram quatro em cada cinco falhas. A vírgula sobra para a retentativa, ao
      custo de ${pc(falhas.tolerante, 1)} a mais de chamadas. Na saída estruturada nativa (o
      <a href="#/ia-generativa/saida-estruturada/teoria">esquema imposto</a>),
      o provedor só deixa o modelo gerar
      tokens que cabem no esquema, e esses três defeitos somem. É o que <code>with_structured_output</code> usa com os modelos
      da OpenAI. Com outros provedores, confira o parâmetro <code>method</code>. Uma recusa ou um corte pelo limite de tokens
      ainda precisam de tratamento.
    </p>
    <p>
      Um parser pronto tem as suas próprias tolerâncias. O <code>JsonOutputParser</code> abre o bloco de código, mas recusa o
      JSON solto depois de uma frase. E completa em silêncio um JSON cortado: de <code>{"texto": "Pode tro</code> sai
      <code>{'texto': 'Pode tro'}</code>, sem erro nenhum.
    </p>

    <h3>As chamadas que você não vê</h3>
    <p>
      Uma cadeia pronta de "RAG avançado" reescreve a pergunta em 3 versões, busca, reordena os trechos com o modelo e responde.
      Para quem a usa, é um <code>invoke</code>. No projeto, você embrulha cada etapa num contador. No LangChain, quem faz isso é
      um <strong>callback</strong>, um objeto avisado no começo e no fim de cada etapa. Por pergunta, a cadeia simulada gasta:
    </p>
    ${tabela(
      ['Etapa', 'Chamadas', 'Tokens', 'Parte'],
      Object.entries(rastro).map(([etapa, { chamadas, tokens }]) => [
        etapa,
        inteiro(chamadas),
        inteiro(tokens),
        porcento(tokens / tokensDoRastro),
      ]),
    )}
    <p>
      São ${chamadasDoRastro} chamadas ao modelo, e não 1. A resposta, que parecia ser o custo todo, fica com
      ${porcento(rastro.responder.tokens / tokensDoRastro)} dos tokens. O limite do provedor também encolhe: 300 chamadas por
      minuto atendem só ${300 / chamadasDoRastro} perguntas. Antes de pôr uma cadeia em produção, rastreie uma execução e conte.
    </p>

    <h3>Framework ou SDK direto, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. Vai trocar ou comparar provedores?', 'A interface comum poupa a reescrita.'],
        [
          '2. Precisa de batch, retentativa, reserva e cache?',
          'Vêm prontos. Meça a concorrência contra o limite do provedor.',
        ],
        [
          '3. Vai usar leitores, bancos vetoriais e ferramentas prontos?',
          'As integrações valem a dependência.',
        ],
        ['4. O agente tem estado, pausas e persistência?', 'LangGraph, a próxima lição.'],
        ['5. É um provedor só, com poucas chamadas e latência crítica?', 'O SDK direto e algumas funções.'],
        [
          '6. Você sabe quantas chamadas a cadeia faz?',
          'Ótimo. Se não sabe, rastreie antes de ir para produção.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>LangChain:</strong> para trocar ou comparar provedores, ligar muitas integrações ou montar um agente com
        middleware pronto.
      </li>
      <li>
        <strong>LlamaIndex:</strong> no RAG em que o trabalho pesado é a ingestão, com PDFs, planilhas e wikis para ler, cortar
        e manter atualizados.
      </li>
      <li>
        <strong>LangGraph</strong>, a próxima lição: em agentes e fluxos com estado, que têm desvios, guardam o ponto em que
        pararam e esperam uma aprovação.
      </li>
      <li>
        <strong>Nenhum framework:</strong> com um provedor só, poucas chamadas, latência crítica ou uma equipe que precisa
        entender cada token enviado.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>O mesmo código serve a vários provedores.</li>
          <li>Com as integrações prontas, o protótipo sai numa tarde.</li>
          <li>Qualquer cadeia ganha batch, retentativa e reserva em uma linha.</li>
          <li>Os callbacks rastreiam todas as etapas do mesmo jeito.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Prompts, chamadas e retentativas ficam fora da vista.</li>
          <li>A API muda depressa: fixe as versões e desconfie dos tutoriais.</li>
          <li>São mais dependências, e mais camadas para depurar.</li>
          <li>A interface é comum, o comportamento não: trocar de modelo pede nova avaliação.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <h3>O que passa pela cadeia</h3>
    <p>Um cliente pergunta: "Posso trocar um produto com defeito depois de 60 dias?". A cadeia é esta:</p>
    ${codigo(CADEIA_DO_EXEMPLO)}
    <ol>
      <li>
        <strong>O dicionário</strong> entrega o texto da pergunta aos dois ramos. O <code>RunnablePassthrough</code> só o repete.
        O retriever devolve 4 objetos <code>Document</code>, e <code>formatar</code> os junta num texto, cada um com o seu id:
        "[2] Produtos com defeito têm 90 dias para troca." Sai um <code>dict</code> com <code>contexto</code> e
        <code>pergunta</code>.
      </li>
      <li>
        <strong>O prompt</strong> preenche <code>{contexto}</code> e <code>{pergunta}</code>. Os nomes têm que ser os das chaves
        do dicionário. Sai um <code>ChatPromptValue</code> com 2 mensagens, a do sistema e a do usuário (<em>human</em>).
      </li>
      <li>
        <strong>O modelo com saída estruturada</strong> já traz o parser embutido. Sai um objeto validado pelo Pydantic, como
        <code>Resposta(texto='Sim, o prazo é de 90 dias.', fontes=[2])</code>.
      </li>
    </ol>
    <p>
      Quando uma cadeia quebra, faça esse mesmo passeio: chame o <code>invoke</code> de cada etapa e olhe o que sai. O
      laboratório mostra isso para esta pergunta (lá, com 2 documentos).
    </p>

    <h3>Quanto o batch e o cache poupam</h3>
    <p>
      Um job diário responde a ${inteiro(JOB.perguntas)} perguntas. Cada chamada leva ${JOB.latencia} s e gasta
      ${inteiro(JOB.entrada)} tokens de entrada e ${JOB.saida} de saída. Depois de normalizadas,
      ${porcento(JOB.repetidas / JOB.perguntas)} das perguntas repetem uma anterior. Na conta, ⌈ ⌉ arredonda para cima.
    </p>
    <div class="formula">
      tempo ≈ ⌈chamadas ÷ concorrência⌉<br>× latência<br><br>tokens poupados<br>= repetidas × (entrada + saída)
    </div>
    <ol>
      <li>
        <strong>Uma por vez:</strong> ${inteiro(JOB.perguntas)} × ${JOB.latencia} = ${segundos(tempoDoLote(JOB.perguntas, 1))},
        uns ${inteiro(tempoDoLote(JOB.perguntas, 1) / 60)} minutos.
      </li>
      <li>
        <strong>Em batch</strong>, com <code>max_concurrency</code> ${JOB.concorrencia}:
        ⌈${inteiro(JOB.perguntas)} ÷ ${JOB.concorrencia}⌉ × ${JOB.latencia} =
        ${segundos(tempoDoLote(JOB.perguntas, JOB.concorrencia))}. Os tokens são os mesmos.
      </li>
      <li>
        <strong>Com cache</strong>, sobram ${ineditas} chamadas: ⌈${ineditas} ÷ ${JOB.concorrencia}⌉ × ${JOB.latencia} =
        ${segundos(tempoDoLote(ineditas, JOB.concorrencia))}. E são ${JOB.repetidas} × (${inteiro(JOB.entrada)} + ${JOB.saida}) =
        ${inteiro(JOB.repetidas * (JOB.entrada + JOB.saida))} tokens a menos por dia. Tire as repetidas antes do batch: duas
        cópias que saem juntas encontram, as duas, o cache vazio.
      </li>
    </ol>
    ${figuraLote()}
    <p>
      A conta só vale dentro do limite do provedor. Dez chamadas a cada 2 s são 300 por minuto. Se o seu limite é menor, parte
      delas volta com o erro 429 e precisa de retentativa com espera.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Primeiro, a cadeia do exemplo, inteira. Os dois programas de LangChain foram conferidos com a versão 1.4, um servidor
      local no lugar do provedor e um modelo de embeddings de teste. Os nomes dos modelos mudam: use um que a sua conta ofereça.
      Para outro provedor, instale o pacote dele e troque o texto de <code>init_chat_model</code>.
    </p>
    ${codigo(RAG_COM_LCEL)}
    <p>
      Agora, o mesmo modelo num agente. Numa cadeia, a ordem dos passos é sua. No agente, é o modelo que decide se consulta o
      pedido, e o middleware põe um teto nas voltas que ele pode dar.
    </p>
    ${codigo(AGENTE)}
    <p>
      Por fim, o RAG no LlamaIndex. Ler, cortar, indexar e consultar cabem em quatro linhas, e o prompt nem aparece. Este
      programa não foi executado por nós: compare-o com o tutorial da lista de leituras.
    </p>
    ${codigo(RAG_COM_LLAMAINDEX)}
    <p>
      Por padrão, o motor de consulta do LlamaIndex manda poucos trechos ao modelo. O número é o <code>similarity_top_k</code> de
      <code>as_query_engine</code>. Escolha-o medindo o recall da busca, como na lição de
      <a href="#/ia-generativa/avaliacao-rag/teoria">avaliação de RAG</a>.
    </p>

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>LCEL e Runnables:</strong> depois do projeto, leia <code>RunnableSequence</code> e <code>RunnableParallel</code>
        no <code>langchain-core</code>. Você vai reconhecer as suas <code>Sequencia</code> e <code>Paralelo</code>, cercadas de
        threads, callbacks e streaming.
      </li>
      <li>
        <strong>Middleware dos agentes:</strong> <code>ModelFallbackMiddleware</code> é o modelo reserva desta lição;
        <code>SummarizationMiddleware</code> resume o histórico; <code>HumanInTheLoopMiddleware</code> pausa antes de uma
        ferramenta. Veja quais deles fazem mais chamadas ao modelo.
      </li>
      <li>
        <strong>Retentativas:</strong> Marc Brooker, da Amazon, explica como escolher o tempo limite de uma chamada, por que
        retentar numa camada só e para que serve o jitter.
      </li>
    </ul>
  `;
}
