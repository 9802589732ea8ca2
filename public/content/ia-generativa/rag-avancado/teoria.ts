/*
 * Builds the theory page of the topic as HTML, from the intuition through measured results and a
 * worked RRF example to Python code. Numbers come from three places: the project's measurements,
 * small calculations made here, and the helpers of the figures module, whose lists also feed the
 * fusion drawing. The topic's getter calls teoria(), which puts these values, the two figures and
 * the table rows into one template. Most of the prose around the numbers is fixed and states which
 * result is better, so it has to be read again whenever the measurements change.
 */
import { formatar, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { FORMULA_BM25, medidas } from '../projetos/rag-avancado';
import { figuraBuscas, figuraFusao, notaDe, parcela } from './figuras';

/**
 * The template depends on the order inside these values. recall pairs are codes, then synonyms;
 * pipelines pairs are MRR, then milliseconds; recallPorN is keyed by the number of re-ranked
 * candidates. In fusaoPorNota, [0] is the result for α = 0.3, and [1] is printed once for both 0.5
 * and 0.7, in a sentence that also says it equals the RRF result. If a new run separates those
 * three values, the sentence must be rewritten, because the template would go on printing a single
 * number for two settings.
 */
const { consultas, recall, recallPorN, pipelines, fusaoPorNota } = medidas;
/**
 * Takes the first item of the pair, the MRR, with 3 decimals. The same precision is used for the
 * results with weight 3, with swapped lists and with fusion by score, so the reader can compare
 * them directly. The parameter type accepts only names that exist in pipelines, so a misspelled
 * pipeline fails in type checking and does not reach the page.
 */
const mrr = (pipeline: keyof typeof pipelines) => formatar(pipelines[pipeline][0], 3);

/**
 * N in the idf formula and the catalogue size quoted in the text. The two idf examples on the page
 * write their intermediate steps by hand from this value: 150 − 1 + 0.5 = 149.5 and 150 − 50 + 0.5
 * = 100.5. Only their final results are calculated, 4.61 for a word in 1 product and 1.10 for a
 * word in 50, which is where "about 4 times" comes from. Changing the constant therefore means
 * redoing those steps, and also question 13, which has its own 150. The 1 inside the logarithm
 * keeps the idf above zero even for a word found in all the products.
 */
const PRODUTOS = 150;
/** O idf, no BM25, de uma palavra que está em n produtos. */
const idf = (n: number) => formatar(Math.log(1 + (PRODUTOS - n + 0.5) / (n + 0.5)), 2);

/**
 * Em quantos de 20 sorteios do re-ranker (sementes 0 a 19) o MRR das 200 consultas fica abaixo do da híbrida, por
 * quantos documentos ele reordena.
 */
const abaixoDaHibrida = { 10: 3, 20: 12 };

/**
 * Makes one row of the latency table, as a fragment placed inside the larger template. The visible
 * name and the key are separate arguments, and nothing checks that they describe the same search:
 * a wrong but existing key would show another pipeline's numbers under this name. The row labelled
 * with (20) is the re-ranker over 20 candidates, and the paragraph after the table compares it
 * with 10, whose 110 ms is written by hand there and has no row of its own.
 */
const linhaPipeline = (nome: string, pipeline: keyof typeof pipelines) => html`
  <tr>
    <td>${nome}</td>
    <td>${mrr(pipeline)}</td>
    <td>${pipelines[pipeline][1]} ms</td>
  </tr>
`;

/**
 * Plain text for the reader, which the page only displays. The sample needs several details to
 * work. The 'passage: ' and 'query: ' prompts are the prefixes E5 models expect, and with
 * normalized vectors the product is the cosine. The filter for scores above 0 matters because RRF
 * sees only positions: without it, a text with no word in common would still earn 1/(60 +
 * position). For the sample question, the warranty text shares no word and leaves the BM25 list.
 * The re-ranker scores follow the order of candidatos, so candidatos[j] is needed to get back to
 * the text.
 */
const BUSCA_EM_PYTHON = py`
  # Para o seu computador: não roda aqui no app.
  # Conferido em dezembro de 2026, com dois modelos de teste no lugar destes.
  # pip install "rank-bm25>=0.2.2" "sentence-transformers>=5.0" numpy
  import numpy as np
  from rank_bm25 import BM25Okapi
  from sentence_transformers import CrossEncoder, SentenceTransformer

  trechos = ['Erro E-4102 ao gravar o firmware. Refaça a atualização pelo cabo.',
             'O roteador não liga depois de atualizar: segure o reset por 10 segundos.',
             'A garantia do AX3000 cobre a troca em até 12 meses.']  # os seus, já cortados

  # Em produção, tire também os acentos e a pontuação.
  def separar(texto):
      return texto.lower().split()

  bm25 = BM25Okapi([separar(t) for t in trechos])
  modelo = SentenceTransformer('intfloat/multilingual-e5-small')
  vetores = modelo.encode(trechos, prompt='passage: ', normalize_embeddings=True)
  reranker = CrossEncoder('cross-encoder/mmarco-mMiniLMv2-L12-H384-v1')

  def rrf(listas, k=60):
      notas = {}
      for lista in listas:
          for posicao, i in enumerate(lista, start=1):
              notas[i] = notas.get(i, 0) + 1 / (k + posicao)
      return sorted(notas, key=lambda i: -notas[i])

  def buscar(pergunta, n_candidatos=50, k=5):
      por_palavra = bm25.get_scores(separar(pergunta))
      por_sentido = vetores @ modelo.encode(pergunta, prompt='query: ', normalize_embeddings=True)
      # Nota 0 no BM25 é nenhuma palavra em comum: esses ficam fora da lista.
      listas = [[i for i in np.argsort(-notas)[:n_candidatos] if notas[i] > 0]
                for notas in (por_palavra, por_sentido)]

      candidatos = rrf(listas)[:n_candidatos]
      notas = reranker.predict([(pergunta, trechos[i]) for i in candidatos])
      return [(trechos[candidatos[j]], float(notas[j])) for j in np.argsort(-notas)[:k]]

  for trecho, nota in buscar('erro E-4102 no roteador'):
      print(f'{nota:.2f}', trecho)
`;

/**
 * Kept as a function so that figures and numbers are produced on call. In the worked example, the
 * names given to notaDe must match the lists in the figures module exactly, or the call throws and
 * no page is built. Its first line prints 1/61 ≈ 0.01639 plus 1/64 ≈ 0.01563, giving 0.03202. The
 * product sample is cut from the first " com " onwards, and the rewritten query loses its opening
 * "quero um "; if either pattern is absent, replace leaves the text whole. The sentence on luck
 * reads 12 and 3 out of 20 from abaixoDaHibrida, by candidate count.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    O <a href="#/ia-generativa/rag-fundamentos/teoria">RAG básico</a> calcula o embedding da pergunta, pega os k trechos
    mais próximos e os coloca no prompt. Em
    geral vai bem. Mas ele falha em quatro lugares conhecidos:
  </p>
  <ul>
    <li>perguntas com códigos e nomes exatos, como "E-4102";</li>
    <li>perguntas que dependem do que já foi dito na conversa;</li>
    <li>trechos que perdem o sentido fora do documento;</li>
    <li>perguntas sobre a base inteira, que nenhum trecho responde sozinho.</li>
  </ul>
  <p>
    <strong>RAG avançado</strong> é o nome das técnicas que atacam esses pontos. Quase todas mexem na busca:
  </p>
  <ul>
    <li><strong>Busca híbrida:</strong> BM25 e vetor, juntados com RRF.</li>
    <li><strong>Re-ranking:</strong> um modelo mais preciso reordena os candidatos.</li>
    <li><strong>Transformar a consulta:</strong> reescrita, multi-query e HyDE.</li>
    <li><strong>Mudar o que se indexa:</strong> documento pai e recuperação contextual.</li>
    <li><strong>GraphRAG:</strong> um grafo de entidades, para as perguntas globais.</li>
  </ul>

  <h2>Intuição</h2>
  <p>
    <strong>Busca híbrida.</strong> O BM25 é um refinamento do TF-IDF. Ele premia palavras raras, como o código
    "E-4102", e satura a repetição: cada vez a mais que uma palavra aparece vale menos que a anterior. Assim
    acha os códigos, nomes e siglas que um embedding borra. A busca por embeddings acha as paráfrases que o BM25
    perde. Ela se chama <strong>densa</strong> (ou só "o denso") porque os seus vetores quase não têm zeros, ao contrário
    das contagens de palavras. Um
    cobre o buraco do outro.
  </p>
  <p>
    <strong>RRF</strong> (<em>Reciprocal Rank Fusion</em>). Cada busca dá aos trechos um escore, que aqui chamamos de
    nota. Uma nota 12,7 do BM25 e um cosseno de 0,81 não se
    somam: são escalas diferentes. O RRF ignora as notas e usa só as posições. Cada documento soma 1/(k +
    posição) de cada lista em que está, com k = 60, o valor do artigo que propôs o método. Quem está bem
    colocado nas duas listas sobe, e quem é o primeiro de uma só também pontua. Não há nada para treinar, e por
    isso ele é um ótimo ponto de partida.
  </p>
  <p>
    <strong>Re-ranking.</strong> Um modelo de embedding lê a pergunta e o trecho em separado; o nome disso é
    <em>bi-encoder</em>. Os vetores dos trechos ficam prontos antes, e a busca é rápida. Um
    <em>cross-encoder</em> lê o par junto e julga muito melhor se um responde ao outro, mas tem que rodar para
    cada par, na hora da pergunta. Daí a receita: buscar algumas dezenas de candidatos do jeito barato e deixar
    o cross-encoder escolher os 5 melhores. Quantos, só medindo: mais candidatos custam mais e nem sempre ajudam.
  </p>
  <p><strong>Transformar a consulta.</strong> Às vezes o problema é a pergunta:</p>
  <ul>
    <li>
      <strong>Reescrita.</strong> Num chat, "e no cartão de crédito?" não diz nada sozinha. Com o histórico, um
      LLM a transforma em "qual é o prazo de reembolso no cartão de crédito?", e é essa que vai para a busca.
    </li>
    <li>
      <strong>Multi-query.</strong> O LLM escreve de 3 a 5 variações da pergunta. Cada uma é buscada, e as
      listas são juntadas com RRF. Com vocabulários diferentes, a chance de bater com o do documento cresce.
    </li>
    <li>
      <strong>HyDE.</strong> O LLM escreve uma resposta hipotética, que pode até ter erros, e a busca usa o
      embedding dela. Uma resposta se parece mais com os documentos que uma pergunta curta.
    </li>
  </ul>
  <p><strong>Mudar o que se indexa.</strong> Ou o problema é o trecho:</p>
  <ul>
    <li>
      <strong>Documento pai</strong> (<em>parent-document</em> ou <em>small-to-big</em>). O índice guarda
      trechos pequenos, que são achados com precisão. O LLM recebe o trecho maior de onde o pequeno saiu, como
      a seção inteira, com o contexto.
    </li>
    <li>
      <strong>Recuperação contextual.</strong> Antes de indexar, um LLM escreve uma ou duas frases que situam o
      trecho no documento: de que política ele é, de que seção. Elas entram no começo do trecho, para o
      embedding e para o BM25. Nos testes que a Anthropic publicou, as falhas da busca nos 20 primeiros caíram
      49% com essa técnica nos dois índices, e 67% com um re-ranker depois. Com o documento em cache, gerar as
      frases fica bem mais barato.
    </li>
  </ul>
  <p>
    <strong>GraphRAG.</strong> Um LLM extrai da base inteira as entidades e as relações entre elas, monta um
    grafo, separa-o em comunidades e resume cada uma. Serve para perguntas globais, como "quais foram os temas
    mais frequentes nas reclamações do ano?", que nenhum top-k responde. Indexar é caro, e é preciso refazer o
    trabalho quando a base muda.
  </p>

  <h2>As peças, medidas num catálogo</h2>
  <p>
    No projeto guiado deste tópico, você monta a busca de uma loja com ${PRODUTOS} produtos, em textos como
    "${medidas.produto.replace(/ com .*/, '...')}". São 200 consultas, de dois tipos: por código ("${consultas.codigo}")
    e com sinônimos que o catálogo não usa ("${consultas.sinonimos}"). O embedding é simulado: para ele, sinônimos
    são o mesmo conceito, com alguma imprecisão, e códigos não significam nada, como nos modelos reais. Os
    números abaixo são os que o seu código vai imprimir. O recall@5 diz que parte dos produtos certos veio entre
    os 5 primeiros.
  </p>
  ${figuraBuscas()}

  <h3>BM25 à mão</h3>
  <p>Para cada palavra da consulta q, o documento d ganha uma parcela:</p>
  ${FORMULA_BM25}
  <p>
    f é quantas vezes a palavra aparece em d; |d| é o tamanho de d, e |d̄|, o tamanho médio; N é o número de
    documentos, e n, quantos deles têm a palavra.
  </p>
  <p>Com os ${PRODUTOS} produtos do catálogo:</p>
  <ul>
    <li>um código que está em 1 produto tem idf = ln(1 + 149,5 ÷ 1,5) = ln 100,7 ≈ ${idf(1)};</li>
    <li>uma palavra que está em 50 tem idf = ln(1 + 100,5 ÷ 50,5) = ln 2,99 ≈ ${idf(50)}.</li>
  </ul>
  <p>
    Se a palavra aparece uma vez num texto de tamanho médio, com k1 = 1,5, o resto da conta dá (1 × 2,5) ÷ (1 +
    1,5) = 1, e a parcela é o próprio idf. O código raro pesa umas 4 vezes o que pesa a palavra comum. O k1 limita
    quanto a repetição ajuda, e o b desconta os documentos longos, que têm mais palavras de todo tipo.
  </p>

  <h3>Fusão: posições, não notas</h3>
  <p>
    Somando 1 ÷ (60 + posição) de cada lista, o RRF juntou as forças das duas buscas:
    ${porcento(recall.hibrida[0])} nos códigos e ${porcento(recall.hibrida[1], 1)} nos sinônimos.
  </p>
  <p>
    Mexer nos pesos pede cuidado. Com peso 3 na lista do denso, o MRR geral caiu de ${mrr('hibrida')} para
    ${formatar(medidas.mrrComPeso3, 3)}. (O MRR é a média de 1 ÷ a posição do primeiro produto certo.) A culpa é
    das consultas por código. O produto certo, 1º no BM25, vale 1/61 ≈ ${formatar(1 / 61, 3)}. Até o 50º da lista
    do denso, que ali é puro acaso, passa a valer 3/110 ≈ ${formatar(3 / 110, 3)}.
  </p>
  <p>
    A outra saída é levar as notas à mesma escala e somar α × BM25 + (1 − α) × denso. Com α de 0,3, o MRR foi
    ${formatar(fusaoPorNota[0], 3)}; com 0,5 e 0,7, ${formatar(fusaoPorNota[1], 3)}, o mesmo do RRF.
  </p>
  <p>
    Comece com o RRF, que não pede ajuste. Mas repare num empate: nas consultas por código, o 1º do BM25 e o 1º do denso
    valem os mesmos 1/61. Na maioria delas, o certo só fica na frente porque a lista do BM25 vem antes. Com as listas
    trocadas, o MRR cai a ${formatar(medidas.mrrComListasTrocadas, 3)}. Um peso um pouco maior no BM25 desfaz o empate. Antes
    de mudar os pesos ou o α, meça num conjunto de validação.
  </p>

  <h3>Re-ranker: quantos documentos</h3>
  <p>
    Reordenar os 20 primeiros da híbrida com um cross-encoder levou o recall@5 dos sinônimos de
    ${porcento(recall.hibrida[1], 1)} a ${porcento(recall.rerank[1], 1)}. O número de candidatos pesa para os
    dois lados. Com 5, o recall@5 não muda: são os mesmos cinco, em outra ordem. Com 10, foi a
    ${porcento(recallPorN[10], 1)}; com 40, ficou em ${porcento(recallPorN[40], 1)}. Um re-ranker também erra, e
    cada candidato a mais é uma chance de ele pôr um documento errado no topo. E é uma chamada a mais. Quem
    popularizou esse uso do cross-encoder foi um artigo de Nogueira e Cho, de 2019, com o BERT.
  </p>

  <h3>Reescrever a consulta</h3>
  <p>
    "Extensor celular alexa" vira "${medidas.reescrita.replace('quero um ', '')}", e a consulta passa a falar
    como o catálogo. Só com isso, o BM25 foi de ${porcento(recall.bm25[1])} a ${porcento(medidas.bm25ComReescrita)}
    nos sinônimos, e a híbrida chegou a ${porcento(recall.reescrita[1], 1)}. O projeto usa um dicionário que
    conhece todos os sinônimos. Em produção, quem reescreve é um LLM ou um dicionário da área; algum termo
    sempre escapa, e a busca densa cobre a falta. O preço é a latência:
  </p>
  <table>
    <tr>
      <th>Pipeline</th>
      <th>MRR (200 consultas)</th>
      <th>Latência (exemplo)</th>
    </tr>
    ${linhaPipeline('BM25', 'bm25')} ${linhaPipeline('Híbrida', 'hibrida')}
    ${linhaPipeline('Híbrida + re-ranker (20)', 'rerank')} ${linhaPipeline('Reescrita + híbrida', 'reescrita')}
  </table>
  <p>
    Com um teto de 300 ms, a tabela aponta o re-ranker, mas por sorte: em ${abaixoDaHibrida[20]} de 20 sorteios das notas
    dele, reordenar 20 documentos ficou abaixo da híbrida sozinha. Reordene só 10: ficou abaixo em
    ${abaixoDaHibrida[10]} sorteios, e a busca leva 110 ms.
  </p>
  <p>
    Sem teto, a escolha é a reescrita. E há dois jeitos de ficar com as duas coisas. Um é reescrever só quando a primeira
    busca volta fraca: o BM25 não acha nada, e o maior cosseno da busca densa é baixo. O outro é guardar em cache as
    reescritas das consultas frequentes.
  </p>

  <h3>O que acrescentar, por perguntas</h3>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Se sim</th>
    </tr>
    <tr>
      <td>1. As consultas trazem códigos, nomes próprios ou números?</td>
      <td>Busca híbrida: BM25 e denso, com RRF.</td>
    </tr>
    <tr>
      <td>2. Poucos trechos vão para o prompt, e o topo da lista decide?</td>
      <td>Um re-ranker. Comece com uns 10 candidatos, e só aumente se o recall subir.</td>
    </tr>
    <tr>
      <td>3. Os usuários dizem as coisas de outro jeito que os documentos?</td>
      <td>Reescrita da consulta, multi-query ou HyDE.</td>
    </tr>
    <tr>
      <td>4. É um chat, em que uma pergunta depende das anteriores?</td>
      <td>Reescreva a pergunta com o histórico antes de buscar.</td>
    </tr>
    <tr>
      <td>5. Há um limite de latência?</td>
      <td>Meça cada etapa e escolha pelo MRR entre o que cabe nele.</td>
    </tr>
    <tr>
      <td>6. Você quer ajustar os pesos da fusão?</td>
      <td>Só com um conjunto de validação, e olhando cada tipo de consulta.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Busca híbrida com RRF:</strong> quase sempre. É barata e ajuda muito com códigos, nomes próprios,
      siglas e SKUs. Elasticsearch, Qdrant e Weaviate já fazem as duas buscas, e o PostgreSQL também, com a
      extensão pgvector ao lado da busca textual.
    </li>
    <li>
      <strong>Re-ranking:</strong> quando o trecho certo está entre os 50 primeiros, mas não entre os 5. Custa
      até centenas de milissegundos e algum dinheiro por consulta.
    </li>
    <li>
      <strong>Transformar a consulta:</strong> a reescrita é obrigatória num chat de várias mensagens.
      Multi-query e HyDE ajudam quando o vocabulário dos usuários não é o dos documentos. Cada uma é uma chamada
      a mais a um LLM.
    </li>
    <li>
      <strong>Documento pai:</strong> quando os trechos pequenos são bem achados, mas falta contexto na
      resposta.
    </li>
    <li>
      <strong>Recuperação contextual:</strong> quando um trecho sozinho é ambíguo. "O prazo é de 30 dias", mas
      prazo de quê?
    </li>
    <li>
      <strong>GraphRAG:</strong> para perguntas panorâmicas sobre uma base grande e estável. Para as pontuais, o
      RAG comum costuma bastar.
    </li>
  </ul>
  <p class="destaque">
    <strong>Só adote uma técnica quando uma métrica mostrar o problema que ela resolve.</strong> Meça o recall@k
    e o MRR num conjunto de perguntas com gabarito, antes e depois, como no tópico
    <a href="#/ia-generativa/avaliacao-rag/teoria">Avaliação de RAG</a>. Uma mudança
    que não move as métricas só acrescenta complexidade.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Acha códigos e paráfrases na mesma busca.</li>
        <li>Junta listas sem calibrar as notas.</li>
        <li>Com poucos candidatos, o re-ranking melhora o topo da lista.</li>
        <li>A reescrita torna o chat utilizável.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Cada etapa a mais soma latência e custo.</li>
        <li>São mais componentes para avaliar e manter.</li>
        <li>As chamadas extras a um LLM podem falhar ou alucinar.</li>
        <li>Indexar e atualizar um GraphRAG é caro.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>A consulta é "erro E-4102 no roteador AX3000", e k = 60.</p>
  <div class="formula">nota(d) = Σ 1 ÷ (k + posição de d),<br />em cada lista em que d está</div>
  <p>As duas buscas trouxeram:</p>
  <ul>
    <li><strong>BM25:</strong> 1º E-4102, 2º E-4101, 3º a garantia do AX3000;</li>
    <li>
      <strong>Vetor:</strong> 1º o roteador que não liga, 2º atualizar o firmware, 3º as luzes do roteador, 4º
      E-4102.
    </li>
  </ul>
  <p>As quatro maiores notas:</p>
  <ol>
    <li><strong>E-4102:</strong> 1/(60 + 1) + 1/(60 + 4) = ${parcela(1)} + ${parcela(4)} = ${notaDe('E-4102')}.</li>
    <li>
      <strong>Roteador que não liga:</strong> 1/61 = ${notaDe('Roteador não liga')}. Só está na lista do vetor.
    </li>
    <li><strong>E-4101:</strong> 1/62 = ${notaDe('E-4101')}. Só está na do BM25.</li>
    <li><strong>Atualizar o firmware:</strong> 1/62 = ${notaDe('Atualizar o firmware')}. Só na do vetor.</li>
  </ol>
  ${figuraFusao()}
  <p>
    O documento certo era o 4º do vetor e ficou em 1º, porque está nas duas listas. Ninguém precisou comparar
    uma nota do BM25 com um cosseno.
  </p>
  <p>No laboratório, as listas são mais longas, e o artigo do firmware está nas duas: fica em 2º.</p>

  <h2>Como usar no código</h2>
  <p>
    Busca híbrida com o RRF escrito à mão e, depois, um cross-encoder. Os dois modelos são multilíngues. Para
    achar outros, veja o MTEB, um ranking público de modelos de embedding.
    O <code>n_candidatos=50</code> é folgado: compare-o com 10 a 30 nas suas perguntas.
  </p>
  ${codigo(BUSCA_EM_PYTHON)}
  <p class="destaque">
    <strong>Reescrita, multi-query e HyDE</strong> são uma chamada a um LLM antes de <code>buscar</code>. Peça as
    variações em saída estruturada, como uma lista de textos, busque cada uma e junte os resultados com a mesma
    <code>rrf</code>.
  </p>

  <h2>Para ir além</h2>
  <p>Nas referências deste tópico:</p>
  <ul>
    <li>a monografia de 2009 sobre o BM25, para saber de onde vem a fórmula;</li>
    <li>o artigo do RRF, de duas páginas;</li>
    <li>sobre re-ranking, o artigo de Nogueira e Cho (2019) com o BERT e a documentação dos cross-encoders;</li>
    <li>sobre mudar a consulta e os trechos, o artigo do HyDE e o texto da recuperação contextual.</li>
  </ul>
`;
