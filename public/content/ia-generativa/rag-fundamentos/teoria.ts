/*
 * Writes the theory page of the RAG topic as one HTML template, filled in when teoria() is called.
 * The measured numbers come from the project's medidas, some directly and some through the small
 * calculations below; the averages over many seeds or bases are constants kept here, because they
 * come from separate runs. The template calls the four figure functions at the points where the
 * text discusses them, and shows the Python example through codigo. Prose and numbers are tied
 * together: sentences that say something rose, fell or cost little have to be reread when the
 * measurements change.
 */
import { porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/rag-fundamentos';
import { figuraCortes, figuraOrcamento, figuraPipeline, figuraSobreposicao } from './figuras';

/**
 * Recall, recallPorTamanho, pontaAPonta and inventa hold fractions from 0 to 1, printed with
 * porcento; erros holds numbers of questions. RecallPorTamanho is indexed by the words in each
 * chunk (10, 40 and 80 are used here), and pontaAPonta by k.
 */
const { recall, recallPorTamanho, pontaAPonta, erros, inventa } = medidas;

// Com trechos de 15 palavras com título: quantas perguntas tiveram a frase no contexto e quantas deram certo.
const comFrase = recall.comTitulo * medidas.comResposta;
/**
 * Generation errors are the questions where the sentence was in the context and the answer still
 * failed, so taking them from comFrase leaves the right answers that had the sentence. The text
 * multiplies comFrase / comResposta by certasComFrase / comFrase; comFrase cancels out, and the
 * product is certasComFrase / comResposta. The page also prints certas − certasComFrase without
 * rounding, so it counts on recall times questions giving a whole number.
 */
const certasComFrase = comFrase - erros.geracao;
/**
 * Counts every right answer, including those given without the whole sentence in the context, so
 * it can be larger than certasComFrase. With made-up numbers: of 100 questions, 70 have the
 * sentence, 5 fail in generation and 28 in search. Then certasComFrase is 65 and certas is 67; the
 * 2 extra are among the 30 questions without the sentence, of which 28 failed. That gap is what
 * the text gives as the reason why the measured result is above the product.
 */
const certas = medidas.comResposta - erros.busca - erros.geracao;

/** A fração de respostas certas para cada k, na média de 50 sementes do modelo simulado (0 a 49). */
const certasEm50Sementes = { 1: 0.904, 3: 0.908, 6: 0.906, 12: 0.829 };

/** O recall@3 por tamanho, com título, na média de 50 outras bases: gerar_base(s), com s de 1 a 50. */
const recallEm50Bases = { 40: 0.883, 80: 0.91 };

/** A fração de "não sei" nas perguntas com resposta, na média de 50 sementes do modelo simulado (1 a 50). */
const naoSeiEm50Sementes = 0.055;

/**
 * One row of the table by k; coluna picks the half of each pair, 0 for recall and 1 for right
 * answers. JavaScript lists integer keys in ascending order, so the cells come out by growing k
 * whatever the order in which the object was written. The header of the table is fixed at 1, 3, 6
 * and 12, so a new k in the measurements needs a new column there. A value of exactly 1 is shown
 * without decimals and the others with one.
 */
const linhaPorK = (titulo: string, coluna: 0 | 1) => html`
  <tr>
    <th>${titulo}</th>
    ${Object.values(pontaAPonta).map((par) => `<td>${porcento(par[coluna], par[coluna] === 1 ? 0 : 1)}</td>`)}
  </tr>
`;

/**
 * Text to be shown, not code that the page runs. It is a template literal, so a dollar sign
 * followed by a brace would be evaluated by TypeScript. In the Python, normalising both sides is
 * what makes the product with @ equal to the cosine. Argsort sorts in ascending order, so the list
 * is reversed before taking k: scores 0.2, 0.9 and 0.5 give 0, 2, 1, then 1, 2, 0, and k = 2 keeps
 * 1 and 2. The "or []" covers blocks without citations, and the set removes repeated titles.
 */
const RAG_EM_PYTHON = py`
  # Para o seu computador: não roda aqui no app.
  # Conferido em dezembro de 2026, com um modelo e um servidor de teste.
  # pip install langchain-text-splitters sentence-transformers anthropic
  import anthropic
  from langchain_text_splitters import MarkdownHeaderTextSplitter, RecursiveCharacterTextSplitter
  from sentence_transformers import SentenceTransformer

  # 1. Ingestão e chunking. A função carregar_documentos é sua: devolve pares (arquivo, texto).
  cortador = RecursiveCharacterTextSplitter(chunk_size=800, chunk_overlap=120)  # em caracteres
  trechos = [{'fonte': arquivo, 'texto': pedaco}
             for arquivo, texto in carregar_documentos()
             for pedaco in cortador.split_text(texto)]

  # 2. Índice: um vetor de comprimento 1 por trecho. Em produção, num banco vetorial.
  modelo = SentenceTransformer('intfloat/multilingual-e5-small')
  vetores = modelo.encode([t['texto'] for t in trechos],
                          prompt='passage: ', normalize_embeddings=True)

  # 3. Busca: o produto escalar desses vetores é a similaridade de cosseno.
  def buscar(pergunta, k=4):
      notas = vetores @ modelo.encode(pergunta, prompt='query: ', normalize_embeddings=True)
      return [trechos[i] for i in notas.argsort()[::-1][:k]]

  # 4 e 5. Contexto e geração: cada trecho vai como um documento que o modelo pode citar.
  cliente = anthropic.Anthropic()  # lê a chave da variável ANTHROPIC_API_KEY

  def responder(pergunta):
      documentos = [{'type': 'document', 'title': t['fonte'], 'citations': {'enabled': True},
                     'source': {'type': 'text', 'media_type': 'text/plain', 'data': t['texto']}}
                    for t in buscar(pergunta)]
      # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
      resposta = cliente.messages.create(
          model='claude-sonnet-5-5',
          max_tokens=16000,
          system='Responda só com o que está nos documentos. '
                 'Se a resposta não estiver neles, diga que não encontrou.',
          messages=[{'role': 'user', 'content': [*documentos, {'type': 'text', 'text': pergunta}]}],
      )
      for bloco in resposta.content:
          if bloco.type == 'text':
              print(bloco.text, sorted({c.document_title for c in bloco.citations or []}))

  responder('Em quantos dias cai o reembolso no Pix?')

  # Outro corte, pela estrutura: cada item traz o texto sem os títulos, que ficam em metadata.
  por_titulo = MarkdownHeaderTextSplitter([('#', 'secao'), ('##', 'subsecao')])
  itens = por_titulo.split_text(open('politicas.md', encoding='utf-8').read())
  # Devolva os títulos ao texto antes de calcular os vetores.
  textos = [' | '.join([*item.metadata.values(), item.page_content]) for item in itens]
`;

/**
 * A function, so that figures and numbers are put together at each call. Some values are adapted
 * on the way: 1 − fatosInteiros turns whole facts into split ones, and tokensCom80 is rounded down
 * to a ten so that "mais de" holds, as in 437 becoming 430. Others are typed by hand and have to
 * follow their source: the pieces "Desconto oferecido:" and "66 por cento" quote the fact in
 * medidas.desconto, and the worked example repeats the chunk limits and token sums drawn by
 * figuraSobreposicao and figuraOrcamento.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    <strong>RAG</strong> (<em>Retrieval-Augmented Generation</em>, geração aumentada por recuperação) é
    buscar, numa base de conhecimento, os trechos que ajudam a responder uma pergunta e colocá-los no prompt
    antes de o modelo escrever. A resposta passa a se apoiar neles, e não só no que o modelo guardou do
    treino.
  </p>
  <p>Com isso, um assistente pode:</p>
  <ul>
    <li>
      <strong>Saber o que é novo.</strong> O modelo parou de aprender na data de corte do treino. A política
      de trocas que mudou ontem está na base.
    </li>
    <li>
      <strong>Usar documentos privados</strong> que nenhum treino viu: contratos, manuais internos, chamados
      de suporte.
    </li>
    <li><strong>Citar a fonte.</strong> O cliente e o auditor conferem de onde veio cada afirmação.</li>
    <li>
      <strong>Respeitar permissões.</strong> A busca só traz o que aquela pessoa pode ver. Um modelo treinado
      com tudo não sabe separar.
    </li>
  </ul>
  <p>
    O nome vem de um artigo de Lewis e colegas (2020), que treinava juntos a busca e o gerador. Hoje ele vale para qualquer
    sistema que busca e depois gera, quase sempre com um modelo pronto e uma busca à parte.
  </p>

  <h2>Intuição</h2>
  <p>
    Pense numa prova com consulta. O aluno não precisa decorar o livro, mas precisa abrir na página certa. A
    busca abre a página; o LLM lê e responde. Se a página for a errada, a resposta sai errada, e com a mesma
    segurança.
  </p>
  <p>O trabalho tem duas fases:</p>
  <ol>
    <li>
      <strong>Indexação</strong>, antes de qualquer pergunta:
      <ul>
        <li>
          <strong>Ingestão:</strong> tirar o texto de PDFs, páginas HTML ou wikis, sem os cabeçalhos e rodapés
          que se repetem, e guardar os metadados: fonte, data, seção e quem pode ver.
        </li>
        <li><strong>Chunking:</strong> cortar o texto em trechos do tamanho certo.</li>
        <li>
          <strong>Embeddings e índice:</strong> calcular um <a href="#/ia-generativa/embeddings/teoria">vetor</a> para cada
          trecho e guardá-lo num <a href="#/ia-generativa/bancos-vetoriais/teoria">banco
          vetorial</a>, de preferência ao lado de um índice de palavras-chave.
        </li>
      </ul>
    </li>
    <li>
      <strong>Consulta</strong>, a cada pergunta:
      <ul>
        <li>
          <strong>Busca:</strong> o embedding da pergunta acha os k trechos mais próximos, entre os que o
          usuário pode ver.
        </li>
        <li>
          <strong>Montagem do contexto:</strong> ordenar os trechos, cortar no orçamento de tokens e pôr cada
          um entre tags, com um id.
        </li>
        <li>
          <strong>Geração:</strong> mandar o modelo usar só os documentos, dizer quando não acha a resposta e
          citar o id de cada trecho que usou.
        </li>
      </ul>
    </li>
  </ol>
  ${figuraPipeline()}
  <p class="destaque">
    <strong>Quando um RAG erra, a culpa costuma ser da busca.</strong> Nada do que vem depois responde com um
    trecho que não chegou. Por isso se mede a busca separada da geração, assunto do tópico
    <a href="#/ia-generativa/avaliacao-rag/teoria">Avaliação de RAG</a>.
  </p>
  <p><strong>Como cortar o texto.</strong> Há quatro estratégias comuns:</p>
  <ul>
    <li>
      <strong>Tamanho fixo com sobreposição:</strong> janelas de N tokens, cada uma repetindo os últimos M da
      anterior. Com uma sobreposição de 10% a 20%, menos frases ficam partidas, e o índice cresce pouco.
    </li>
    <li>
      <strong>Recursiva:</strong> corta em parágrafos; o parágrafo que não cabe, em linhas; a linha que não
      cabe, em palavras. É o que faz o <code>RecursiveCharacterTextSplitter</code> do LangChain.
    </li>
    <li>
      <strong>Pela estrutura:</strong> uma seção do Markdown ou do HTML, uma cláusula do contrato ou uma
      pergunta do FAQ por trecho. O título vai nos metadados e também dentro do trecho.
    </li>
    <li>
      <strong>Semântica:</strong> corta onde os embeddings de duas frases vizinhas se afastam. Custa mais e
      nem sempre ganha: teste antes de adotar.
    </li>
  </ul>
  <p>
    <strong>De que tamanho.</strong> Um trecho pequeno é achado com precisão, mas pode chegar sem o contexto
    que dá sentido a ele. Um trecho grande traz o contexto, mas o seu vetor mistura assuntos e cada pergunta
    gasta mais tokens. Comece com algumas centenas de tokens e uma sobreposição pequena. Depois, meça com as
    suas próprias perguntas e ajuste.
  </p>

  <h2>O pipeline, medido peça por peça</h2>
  <p>
    No projeto guiado deste tópico, você monta um RAG sobre as políticas de uma loja: 12 seções com 6 fatos
    cada uma, em frases como "${medidas.prazo}". São 200 perguntas, e 20% delas não têm resposta na base. A
    busca compara palavras, com TF-IDF no lugar dos embeddings. O LLM é simulado: acerta quando o fato está no
    contexto, um pouco menos quando o fato está no meio de um contexto longo, e inventa quando o fato não está
    lá. Os números abaixo são os que o seu código vai imprimir.
  </p>

  <h3>Chunking: o trecho precisa fazer sentido sozinho</h3>
  ${figuraCortes()}
  <p>
    Cortar a cada 15 palavras deixou ${porcento(1 - medidas.fatosInteiros)} dos fatos partidos entre dois
    trechos, e a maioria dos trechos perdeu o nome da sua seção. O fato "${medidas.desconto}", da garantia,
    teve os dois problemas: um trecho termina em "Desconto oferecido:", o outro começa em "66 por cento", e
    nenhum diz de que política fala. O recall com os 3 primeiros trechos (recall@3), a parte das perguntas em
    que o fato chegou inteiro ao contexto, foi de ${porcento(recall.fixo, 1)}. Repetir o título da seção em
    cada trecho levou a ${porcento(recall.comTitulo, 1)}, e sobrepor 5 palavras, a
    ${porcento(recall.comSobra)}. Um trecho por seção chegou a ${porcento(recall.secao, 1)}. A recuperação
    contextual, descrita num dos textos das referências, leva a ideia adiante: acrescenta a cada trecho uma
    linha que diz de onde ele veio.
  </p>
  <p>
    O tamanho também conta. Com título e sem sobreposição, o recall@3 subiu de
    ${porcento(recallPorTamanho[10])} com trechos de 10 palavras para ${porcento(recallPorTamanho[40])} com 40. Dobrar
    de novo muda pouco: com 80, foram ${porcento(recallPorTamanho[80])} nesta base. Na média de outras 50,
    ${porcento(recallEm50Bases[80])}, contra ${porcento(recallEm50Bases[40])} com 40. E cada pergunta passa a levar mais
    de ${10 * Math.floor(medidas.tokensCom80 / 10)} tokens de contexto.
  </p>

  <h3>Mais trechos não é sempre melhor</h3>
  <table>
    <tr>
      <th>Trechos no contexto (k)</th>
      <th>1</th>
      <th>3</th>
      <th>6</th>
      <th>12 (a base toda)</th>
    </tr>
    ${linhaPorK('Recall', 0)} ${linhaPorK('Resposta certa', 1)}
  </table>
  <p>
    Aqui os trechos vão ao modelo na ordem em que estão na base. Com k = 12 o fato está sempre no contexto, mas
    muitas vezes no meio dele, e o acerto cai. De 1 a 6 trechos, a diferença no acerto é só sorte: com 50 sementes do
    modelo simulado, a média foi de ${porcento(certasEm50Sementes[1], 1)}, ${porcento(certasEm50Sementes[3], 1)} e
    ${porcento(certasEm50Sementes[6], 1)}. Com 12, foi de ${porcento(certasEm50Sementes[12], 1)}. Essa perda foi posta
    no simulador, que imita um efeito medido
    por Liu e colegas em 2023: os modelos aproveitam menos o meio de um contexto longo que as pontas dele. Além
    disso, cada trecho a mais custa tokens em todas as perguntas. Há duas defesas. Uma é pôr os trechos mais
    relevantes nas pontas, e não na ordem da base. A outra é um re-ranker, que reordena o que a busca trouxe para você mandar
    menos trechos, e melhores; ele está em <a href="#/ia-generativa/rag-avancado">RAG avançado</a>.
  </p>

  <h3>Onde o erro nasceu</h3>
  <p>
    Com trechos de 15 palavras com título e k = 3, ${erros.busca + erros.geracao} respostas saíram erradas. Em
    ${erros.busca} delas a busca não trouxe o fato; só em ${erros.geracao} o fato estava lá e a geração
    falhou. Medir as duas etapas em separado mostra onde agir: aqui, o melhor dos prompts só consertaria
    ${erros.geracao} respostas. Sem contar a sorte, a busca põe um teto no acerto final:
  </p>
  <div class="formula">acerto final ≈ recall da busca<br />× acerto com o fato no contexto</div>
  <p>
    Neste caso, ${porcento(recall.comTitulo, 1)} × ${porcento(certasComFrase / comFrase, 1)} ≈
    ${porcento(certasComFrase / medidas.comResposta, 1)}. O acerto medido foi um pouco maior,
    ${porcento(certas / medidas.comResposta, 1)}, porque em ${certas - certasComFrase} perguntas o modelo deu
    o número certo sem ter a frase inteira.
  </p>

  <h3>Perguntas sem resposta</h3>
  <p>
    A base não responde a ${medidas.semResposta} das perguntas. Sem instrução, o modelo deu um número em
    ${porcento(inventa.semInstrucao)} delas, e ${porcento(medidas.copiados)} dessas invenções copiavam o
    número de outra política que estava no contexto. Com a instrução de dizer que não sabe quando a resposta
    não está nos documentos, as invenções caíram para ${porcento(inventa.comInstrucao)}. O preço foi pequeno:
    das ${medidas.comResposta} perguntas que têm resposta, ${medidas.naoSeiIndevido * medidas.comResposta} receberam um
    "não sei", e em ${medidas.naoSeiSemOFato} delas a busca nem tinha trazido o fato. Com 50 sementes do modelo, a média
    foi de ${porcento(naoSeiEm50Sementes, 1)}.
  </p>
  <p>
    A citação ajuda quem audita, mas conferi-la de um jeito barato resolve pouco. Verificar se o número da
    resposta aparece no trecho citado pegou só ${porcento(medidas.pegosPelaCitacao)} das invenções: as que não
    copiavam nada do contexto e poucas mais. Para pegar as outras, é preciso conferir se o trecho citado
    responde mesmo à pergunta, com um juiz ou um modelo de verificação, como em
    <a href="#/ia-generativa/avaliacao-rag">Avaliação de RAG</a>.
  </p>

  <h3>Como depurar um RAG, por perguntas</h3>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Se não</th>
    </tr>
    <tr>
      <td>1. O fato está na base, e este usuário pode vê-lo?</td>
      <td>O problema é do conteúdo ou da ingestão, e não do modelo.</td>
    </tr>
    <tr>
      <td>2. O fato ficou inteiro num trecho, com o título junto?</td>
      <td>Ajuste o chunking: estrutura, título, sobreposição.</td>
    </tr>
    <tr>
      <td>3. O trecho certo veio entre os k primeiros?</td>
      <td>Melhore a busca: híbrida, re-ranker, reescrita da pergunta.</td>
    </tr>
    <tr>
      <td>4. O trecho certo está no começo ou no fim do contexto?</td>
      <td>Reordene os trechos e mande menos.</td>
    </tr>
    <tr>
      <td>5. A resposta cita um trecho que a sustenta de verdade?</td>
      <td>Peça "não sei" quando os documentos não respondem, exija a citação e verifique-a.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>RAG:</strong> a base é muito maior que o contexto, muda com frequência, ou as respostas precisam
      de fonte ou de permissões por usuário.
    </li>
    <li>
      <strong>Contexto longo, com a base inteira no prompt:</strong> a base é pequena e estável, ou a tarefa
      pede o documento todo, como resumir um contrato ou comparar duas versões. O cache do prompt barateia
      repetir o mesmo documento, mas custo, latência e atenção aos detalhes do meio pioram com o tamanho.
    </li>
    <li>
      <strong>Fine-tuning:</strong> para ensinar formato, estilo, vocabulário de uma área ou uma tarefa única.
      Não serve para fatos que mudam: cada mudança pediria outro treino, e a resposta não teria fonte.
    </li>
  </ul>
  <p class="destaque">
    <strong>Os três combinam.</strong> Um modelo ajustado para o tom da empresa pode receber trechos do RAG, e
    um contexto longo deixa mandar seções inteiras. Decida pelo tamanho da base, pela frequência das mudanças
    e pela necessidade de fontes.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Responde com informação atual e privada.</li>
        <li>Dá a fonte de cada afirmação.</li>
        <li>Atualizar a base é reindexar, e não treinar.</li>
        <li>Filtra por usuário o que pode ser visto.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>São mais peças para manter: ingestão, índice, busca.</li>
        <li>Uma busca ruim dá respostas erradas que parecem certas.</li>
        <li>Chunking e top-k pedem ajuste e medição.</li>
        <li>Cada trecho no contexto custa tokens e latência.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p><strong>1. Chunking.</strong> Um documento tem 100 palavras, numeradas de 0 a 99. A regra das janelas, com i = 0, 1, 2…:</p>
  <div class="formula">
    passo = tamanho − sobreposição<br />início do trecho i = i × passo<br />fim = início + tamanho − 1
  </div>
  <p>
    Com tamanho 40 e sobreposição 10, o passo é 30, e os trechos começam nas palavras 0, 30 e 60: [0–39],
    [30–69] e [60–99]. São 3 trechos e 120 palavras indexadas, 20% a mais que o documento.
  </p>
  <p>
    A resposta que procuramos vai da palavra 35 à 44. Sem sobreposição, os trechos seriam [0–39], [40–79] e
    [80–99], e ela ficaria metade no primeiro e metade no segundo. Com sobreposição, está inteira em [30–69].
  </p>
  ${figuraSobreposicao()}
  <p>
    <strong>2. Montagem do contexto.</strong> A busca trouxe três trechos, e o orçamento é de 500 tokens. Eles
    são tentados da maior para a menor nota, o escore que a busca deu a cada um:
  </p>
  <ul>
    <li><strong>A</strong> (nota 0,82, 220 tokens) entra. Total: 220.</li>
    <li><strong>B</strong> (nota 0,75, 400 tokens) levaria o total a 620. Fica de fora.</li>
    <li><strong>C</strong> (nota 0,61, 150 tokens) leva o total a 370. Entra.</li>
  </ul>
  ${figuraOrcamento()}
  <p>
    O contexto final tem A como [1] e C como [2], com 370 tokens. Se a resposta estava em B, a falha é do
    tamanho dos trechos ou do orçamento, e não do modelo.
  </p>

  <h2>Como usar no código</h2>
  <p>
    Um RAG mínimo, sem framework que esconda as peças. Os números dos comentários são as etapas do pipeline:
    ingestão e chunking, índice, busca, contexto e geração.
  </p>
  ${codigo(RAG_EM_PYTHON)}
  <p class="destaque">
    <strong>Citações pela API.</strong> Com <code>citations</code> ligado, cada bloco de texto da resposta
    traz a passagem exata que o sustenta (<code>cited_text</code>) e o documento de onde ela saiu. O objetivo
    é o mesmo de pedir marcas "[n]" no prompt e conferi-las depois, mas é mais difícil de quebrar.
  </p>

  <h2>Para ir além</h2>
  <p>Nas referências deste tópico:</p>
  <ul>
    <li>o levantamento de 2024, para um mapa das variações de RAG;</li>
    <li>o artigo de Lewis e colegas (2020) que deu nome ao padrão;</li>
    <li>o estudo de Liu e colegas (2023) sobre a posição da informação em contextos longos;</li>
    <li>o texto sobre recuperação contextual, com medidas de quanto cada técnica reduz as falhas da busca.</li>
  </ul>
`;
