/*
 * Produces the theory page of the embeddings lesson as one HTML string. Figures measured in the
 * guided project come from medidas, and results over repeated draws or random rotations come from
 * dados; both are only read, then formatted and placed in the prose. The two charts and the Python
 * sample are inserted at their places in the text. Much of the reasoning around the numbers is
 * fixed prose, so a new measurement can change a value while the sentence beside it still states
 * the old conclusion.
 */
import { formatar, n2 } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/embeddings';
import { binarioGirado, recallComDuasPalavras, vinteSorteios } from './dados';
import { figuraRecall, figuraSetas, pct } from './figuras';

/**
 * Formats a range such as the spread of recall over the twenty extra draws. The bounds must
 * already be percentages, lowest first, because they are neither scaled nor sorted here: [80, 90]
 * reads as from 80 to 90 percent, and a swapped pair would be printed swapped. The readonly
 * parameter accepts both mutable and constant tuples.
 */
const faixa = ([de, ate]: readonly [number, number]) => `de ${pct(de)} a ${pct(ate)}`;

/**
 * Python shown to the reader as text; nothing here runs it. mostrar treats D @ q as cosines, which
 * holds only for vectors of norm 1, so both routes normalize first: the local model by option, the
 * API route by dividing each row by its norm. keepdims=True keeps the norms as a 4 × 1 column, so
 * each row is divided by its own. The question is sent last, so V[:-1] holds the three FAQ entries
 * and V[-1] the query. Python's braces are left alone because a template literal interpolates only
 * after a dollar sign.
 */
const BUSCA = py`
  # Não roda no app: só no seu computador (pip install sentence-transformers openai).
  # Conferido em dezembro de 2026, com um modelo e um servidor de teste.
  import numpy as np
  from openai import OpenAI
  from sentence_transformers import SentenceTransformer

  faq = ['Como tiro a segunda via do boleto?', 'Esqueci minha senha', 'Quero cancelar o plano']
  pergunta = 'Preciso de outra cópia da fatura'

  def mostrar(D, q):
      cossenos = D @ q  # com norma 1, o produto escalar é o cosseno
      for i in np.argsort(-cossenos):
          print(f'{cossenos[i]:.3f}  {faq[i]}')

  # 1. Modelo local, baixado na primeira vez.
  # Há modelos que codificam documento e pergunta de jeitos diferentes.
  modelo = SentenceTransformer('sentence-transformers/paraphrase-multilingual-MiniLM-L12-v2')
  D = modelo.encode_document(faq, normalize_embeddings=True)
  q = modelo.encode_query(pergunta, normalize_embeddings=True)
  mostrar(D, q)

  # 2. API paga. A chave fica na variável de ambiente OPENAI_API_KEY.
  # Modelos saem de linha. Os atuais: developers.openai.com/api/docs/models
  resposta = OpenAI().embeddings.create(model='text-embedding-3-small', input=faq + [pergunta])
  V = np.array([item.embedding for item in resposta.data])
  V /= np.linalg.norm(V, axis=1, keepdims=True)
  mostrar(V[:-1], V[-1])
`;

/**
 * Takes no arguments and builds the page from scratch on each call, which is why the topic exposes
 * it through a getter. The sections depend on their order: cosine, norm and TF-IDF are introduced
 * before the measurements that use them, and the solved example comes after the rule it
 * demonstrates. There, q = (3, 4) gives cosine 50 ÷ (5 × 10) = 1.00 with A and 24 ÷ (5 × 5) = 0.96
 * with B, yet B is nearer, 1.41 against 5.00. After normalizing, the distances become 0 and √0.08
 * ≈ 0.28, and both measures agree on A.
 */
export function teoria(): string {
  const { cosseno, parafrase, recall, erros, mudaOPrimeiro, recallSemNormalizar } = medidas;
  // The compression table spreads gb and comprimido with Object.values, so both need exactly three
  // keys, inserted in the header's order: float32, int8, binary. A different order would put
  // numbers under the wrong heading without an error. For a million vectors of 1,536 dimensions
  // the sizes are 6.144 GB at 4 bytes, 1.536 GB at 1 byte and 0.192 GB at 1 bit. binario is a
  // separate object from comprimido.binario: the latter is the 16-dimension sign result, the
  // former holds the variants with 64 dimensions, 512 directions and reordering.
  const { gb, comprimido, binario, negacao, entreTemas } = medidas;

  // Values enter the prose through pct for percentages and through n2 or formatar for cosines,
  // norms and sizes; pct on a cosine would print 0.9 as 0.9%. map(pct) in the table works because
  // pct takes one parameter and ignores the index that map also passes; a second parameter there
  // would receive it. The PPMI example is typed in, not computed, and its steps must agree: 40/162
  // ÷ (41/162 × 80/162) ≈ 1.98, whose natural logarithm is 0.68. Internal links are hash routes,
  // so they depend on the target topics keeping their ids.
  return html`
    <h2>O que é</h2>
    <p>
      Um cliente escreve "como tiro a segunda via do boleto?". Outro, "perdi minha fatura, mandem outra". Um terceiro, "esqueci
      minha senha". Os dois primeiros querem a mesma coisa e não têm uma palavra em comum. Quem só compara palavras ainda
      junta o segundo com o terceiro, por causa de um "minha".
    </p>
    <p>
      Um <strong>embedding</strong> é um vetor, de centenas ou milhares de números, que representa o sentido de um texto. O
      <strong>modelo de embedding</strong> é treinado para dar vetores próximos a textos de sentido parecido. Assim, "estes
      dois textos falam do mesmo?" vira uma conta.
    </p>
    <p>
      Essa conta move a <strong>busca semântica</strong>, a busca pelo sentido, e com ela o
      <a href="#/ia-generativa/rag-fundamentos/teoria">RAG</a>, em que um LLM responde com base nos trechos encontrados.
      Serve também para agrupar textos, achar duplicatas, recomendar itens e dar features a um modelo de ML.
    </p>
    <p>
      O modelo de embedding devolve um vetor e não escreve nada. Costuma ser menor, mais barato e mais rápido que o
      <a href="#/ia-generativa/como-funciona-llm/teoria">LLM que gera texto</a>, e você escolhe um sem depender do outro.
    </p>

    <h2>Intuição</h2>
    <p>
      Pense num mapa em que cada texto é um ponto, com uma seta da origem até ele. A direção da seta diz o assunto: boletos
      para um lado, senhas para outro. O comprimento dela se chama <strong>norma</strong>. Há três jeitos de comparar duas
      setas:
    </p>
    <ul>
      <li>
        <strong>Similaridade de cosseno:</strong> o cosseno do ângulo entre elas. Vale 1 na mesma direção, 0 em ângulo reto
        (sem relação) e fica negativo quando apontam para lados opostos. Ignora a norma.
      </li>
      <li>
        <strong>Produto escalar:</strong> o cosseno vezes as duas normas. Uma seta comprida leva vantagem.
      </li>
      <li>
        <strong>Distância euclidiana:</strong> a linha reta entre as pontas. Aqui, menor é mais parecido. Também depende da
        norma.
      </li>
    </ul>
    <p class="destaque">
      <strong>Normalizar</strong> é dividir o vetor pela sua norma, que passa a ser 1. Depois disso, as três medidas dão o
      mesmo ranking: o produto escalar vira o cosseno, e a distância vira √(2 − 2·cos). Por isso a maioria dos sistemas
      normaliza e usa o produto escalar, a conta mais barata. Experimente no laboratório.
    </p>
    <p>
      Nem todo vetor de texto capta o sentido. O <strong>TF-IDF</strong> tem uma dimensão por palavra do vocabulário. Nela
      vai a contagem da palavra no texto vezes o <strong>idf</strong>, um peso que é maior para as palavras raras. Quase
      tudo é zero, e o vetor se diz <strong>esparso</strong>. Só palavras iguais se encontram: "2ª" nunca encontra
      "segunda". Já o embedding é <strong>denso</strong>: o sentido se espalha por todas as dimensões, e sinônimos e
      paráfrases ficam perto. A busca híbrida, de <a href="#/ia-generativa/rag-avancado/teoria">RAG avançado</a>, usa os
      dois, porque o denso também tem limites:
    </p>
    <ul>
      <li><strong>Negação:</strong> "aceita cartão" e "não aceita cartão" têm o mesmo assunto e ficam vizinhas.</li>
      <li>
        <strong>Números e códigos:</strong> "pedido 48213" se parece com "pedido 48231". Valor exato pede busca por
        palavra-chave.
      </li>
      <li><strong>Domínios especializados:</strong> o modelo pode não conhecer o jargão de um laudo ou da sua empresa.</li>
      <li>
        <strong>Cada modelo tem o seu mapa:</strong> vetores de modelos diferentes não se comparam. Trocou o modelo,
        reindexe tudo, isto é, calcule de novo o vetor de cada documento.
      </li>
    </ul>

    <h2>Embeddings do zero, medidos</h2>
    <p>
      Como uma conta descobre que boleto e fatura são a mesma coisa? Pelas companhias: palavras de sentido parecido andam
      com as mesmas palavras. O projeto guiado usa só essa ideia, sem rede neural. Ele parte de um corpus simulado de 6.000
      perguntas de atendimento, com 8 temas e ${medidas.palavras} palavras. Os números desta seção são desse corpus de
      brinquedo, não de um modelo de mercado.
    </p>
    <ol>
      <li>
        <strong>Coocorrência.</strong> Conte quantas vezes cada par de palavras aparece na mesma frase. "Boleto" e "fatura"
        nunca aparecem juntas, mas as duas aparecem com "emitir", "via" e "segunda".
      </li>
      <li>
        <strong>PPMI.</strong> A contagem crua favorece palavras como "de", que andam com todo mundo. A informação mútua
        pontual (PMI) compara a contagem com a que o acaso daria. O PPMI fica só com a parte positiva.
      </li>
      <li>
        <strong>SVD.</strong> A decomposição em valores singulares, a mesma conta do <a href="#/ml/pca/teoria">PCA</a>,
        resume a linha de cada palavra em k dimensões densas. Com k = 16, cos(boleto, fatura) = ${n2(cosseno.boletoFatura)}
        e cos(boleto, senha) = ${n2(cosseno.boletoSenha)}.
      </li>
      <li>
        <strong>Vetor da frase.</strong> É a média dos vetores das palavras, ponderada pelo idf e depois normalizada. O
        código só faz a soma ponderada, que tem a mesma direção da média.
      </li>
    </ol>
    <div class="formula">PMI(a, b) = log[P(a, b) ÷ (P(a) × P(b))]<br>PPMI = max(PMI, 0)</div>
    <p>
      Faça uma à mão, com a tabela pequena do exercício "PPMI à mão". Ela tem 162 coocorrências ao todo. "Boleto" aparece 40
      vezes com "emitir". A linha de "boleto" soma 41, e a de "emitir", 80. Então P(boleto, emitir) = 40/162 = 0,247,
      P(boleto) = 41/162 = 0,253 e P(emitir) = 80/162 = 0,494.
    </p>
    <p>
      O acaso daria 0,253 × 0,494 = 0,125. O par aparece quase o dobro disso: PMI = ln 1,98 = 0,68. "Fatura" também pontua
      alto com "emitir", 0,71. Entre "boleto" e "fatura", o PPMI é 0. O que as aproxima é terem <em>linhas parecidas</em>.
    </p>
    <p>
      Agora a prova: 400 perguntas novas procuram a mais parecida numa FAQ de 40. O <strong>recall@1</strong>, aqui, é a
      fração delas cujo primeiro resultado é do tema certo.
    </p>
    ${figuraRecall()}
    <p>
      "Segunda via fatura" e "emitir copia boleto" fazem o mesmo pedido sem repetir uma palavra. O cosseno entre elas é
      ${n2(parafrase.tfidf)} no TF-IDF e ${n2(parafrase.denso)} no denso. A vantagem não é sorte. Sorteamos os dados outras
      vinte vezes: o TF-IDF foi ${faixa(vinteSorteios.tfidf)}, e o denso de 16 dimensões, ${faixa(vinteSorteios.denso16)}.
    </p>
    <p>
      O que falta para 100%? O denso errou ${erros.todos} perguntas. As ${erros.comPalavraAmbigua} têm uma só palavra de
      conteúdo, e ela serve a dois temas. Em "como conta", nem uma pessoa saberia se é a que se paga ou a que tem senha. Com
      duas palavras de conteúdo por pergunta, os mesmos vetores acertaram ${pct(recallComDuasPalavras)}.
    </p>
    <p>
      O vetor de "conta" fica entre os dois sentidos: o cosseno é ${n2(cosseno.contaBoleto)} com "boleto" e
      ${n2(cosseno.contaSenha)} com "senha". Qual dos dois sai na frente é acaso. Nos outros vinte sorteios, foi "boleto" em
      ${vinteSorteios.contaPendeParaBoleto}. Os <strong>embeddings contextuais</strong>, dos
      <a href="#/deep-learning/atencao-transformers/teoria">transformers</a>, olham a frase inteira e dão a "conta" um vetor
      diferente em cada uma.
    </p>

    <h3>Normalizar muda o ranking</h3>
    <p>
      Com as somas sem normalizar, trocar o cosseno pelo produto escalar mudou o primeiro resultado em ${mudaOPrimeiro.escalar}% das
      consultas. Trocar pela distância euclidiana mudou em ${mudaOPrimeiro.euclidiana}%. Com os vetores normalizados, as três
      medidas concordaram em ${100 - mudaOPrimeiro.normalizado}%. Tinha de ser assim: com norma 1, |a − b|² = 2 − 2 cos(a,
      b), e o maior cosseno é a menor distância.
    </p>
    <p>
      Mudar não é sempre errar. A nova resposta costumava ser do tema certo também, e o recall@1 ficou em
      ${pct(recallSemNormalizar.escalar)} com o produto escalar e ${pct(recallSemNormalizar.euclidiana)} com a distância. Mas
      o cliente lê outra frase, escolhida em parte pelo comprimento do vetor. Normalize ao indexar, ordene pelo produto
      escalar e confira que medida o seu <a href="#/ia-generativa/bancos-vetoriais/teoria">banco vetorial</a> espera.
    </p>

    <h3>Dimensão e compressão</h3>
    <p>
      <strong>Quantizar</strong> é guardar cada número em menos bits. A tabela mostra o que se poupa num índice grande e o
      que se perdeu no projeto.
    </p>
    ${tabela(
      ['', 'float32', 'int8', 'binário'],
      [
        ['1 milhão de vetores de 1.536 dimensões', ...Object.values(gb).map((v) => `${n2(v)} GB`)],
        ['Recall@1 no projeto (16 dimensões)', ...Object.values(comprimido).map(pct)],
      ],
    )}
    <p>
      O <strong>int8</strong> divide todos os números por uma mesma escala e os arredonda para inteiros de −127 a 127, que
      cabem em 8 bits. Ocupa quatro vezes menos e, aqui, não perdeu nada.
    </p>
    <p>
      O <strong>binário</strong> guarda só o sinal e ocupa 32 vezes menos. O sinal das dimensões cruas da SVD perdeu muito:
      com 64 delas, o recall@1 foi de só ${pct(binario.com64)}. As últimas são quase só ruído, e o sinal dá a todas o mesmo
      peso.
    </p>
    <p>
      A culpa é mais dos eixos que da falta de bits. Antes de guardar o sinal, multiplique todos os vetores por uma mesma
      matriz de rotação, sorteada, e cada bit passa a misturar todas as dimensões. Com os mesmos 16 bits, o recall@1 subiu de
      ${pct(comprimido.binario)} para ${pct(binarioGirado.com16)}, na média de 50 giros. Com 64, foi de
      ${pct(binario.com64)} para ${pct(binarioGirado.com64)}.
    </p>
    <p>
      Com mais bits, a perda some. Sorteamos 512 direções e guardamos o sinal do produto escalar de cada vetor com cada uma.
      O recall@1 voltou a ${pct(binario.com512Direcoes)}. Aqui isso não poupa nada, porque 16 números em float32 também são
      512 bits. A economia aparece quando o vetor já nasce com centenas de dimensões.
    </p>
    <p>
      O uso comum do binário é como primeira peneira: os bits escolhem alguns candidatos, e os vetores em float os
      reordenam. No projeto, reordenar 10 candidatos leva o binário de 16 dimensões cruas de ${pct(comprimido.binario)} a
      ${pct(binario.comoPeneira)}.
    </p>
    <p>
      Cortar dimensões também poupa, mas há um piso. Com 6, o recall@1 foi de ${pct(recall[6])}; com 4, de
      ${pct(recall[4])}; com 2, os 8 temas se embolaram, e sobraram ${pct(recall[2])}. A SVD permite o corte porque põe o
      mais importante na frente. Os modelos <strong>Matryoshka</strong> são treinados para ter essa propriedade: os k
      primeiros números, normalizados de novo, já servem sozinhos.
    </p>

    <h3>Todos parecidos com todos</h3>
    <p>
      Perguntas de temas diferentes deveriam ter cosseno perto de 0. A média foi ${n2(entreTemas.antes)}. Os vetores têm uma
      parte em comum e ocupam só um cone do espaço. Isso se chama <strong>anisotropia</strong>, e Ethayarajh (2019) a mediu
      também em grandes transformers. Aqui, a parte em comum vem de palavras como "de" e "nao". Sem elas, a média cai para
      ${n2(entreTemas.soConteudo)}.
    </p>
    <p>
      Subtrair o vetor médio do corpus antes de normalizar baixou a média para ${n2(entreTemas.centrado)}. A busca não
      piorou: ${pct(entreTemas.recallCentrado)}, contra ${pct(recall[16])}. Também não melhorou de verdade: nos vinte
      sorteios, o ganho médio foi de ${formatar(vinteSorteios.ganhoAoCentralizar, 1)} ponto. A régua mudou, e o acerto ficou
      igual. Por isso não existe um limiar universal, como "acima de 0,8 é parecido". Rotule pares de textos seus como
      iguais ou diferentes e veja que limiar os separa.
    </p>

    <h3>A negação some na média</h3>
    <p>
      "Aceita cartao" e "nao aceita cartao" tiveram cosseno ${formatar(negacao.denso, 3)} no denso e
      ${formatar(negacao.tfidf, 3)} no TF-IDF. O "nao" perde duas vezes. É comum, e o seu idf é ${negacao.peso}% do idf médio
      das palavras de conteúdo. E anda com todos os temas, o que lhe dá um vetor curto: norma ${n2(negacao.normaDeNao)},
      contra ${n2(negacao.normaDeCartao)} de "cartao". Uma média soma palavras; não tem como uma inverter a outra.
    </p>
    <p>
      Modelos contextuais fazem mais que uma média, mas também tropeçam aqui. Onde uma negação ou um número decide a
      resposta, use regras explícitas ou um <strong>re-ranker</strong>: um modelo que lê a pergunta e o documento juntos (um
      <em>cross-encoder</em>) e reordena os primeiros resultados.
    </p>

    <h3>Qual escolha, por perguntas</h3>
    ${tabela(
      ['Pergunta', 'Se sim'],
      [
        [
          'As consultas trazem códigos, nomes ou números exatos?',
          'Busca híbrida: junte o BM25, uma busca por palavra-chave parente do TF-IDF.',
        ],
        [
          'O domínio é muito específico?',
          'Compare dois ou três modelos nas suas perguntas e considere ajustar um modelo aberto.',
        ],
        [
          'São milhões de vetores?',
          'Use int8, binário com reordenação em float ou um modelo Matryoshka com menos dimensões.',
        ],
        ['Você precisa de um limiar de similaridade?', 'Calibre-o com pares rotulados.'],
        ['Uma negação ou um detalhe decide a resposta?', 'Passe um re-ranker nos primeiros resultados.'],
        ['Vai trocar de modelo?', 'Reindexe tudo.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Para buscar pelo sentido</strong> em documentos, FAQs, chamados e produtos. É a etapa de recuperação do RAG.
      </li>
      <li><strong>Para agrupar e deduplicar</strong> textos que dizem o mesmo com outras palavras.</li>
      <li>
        <strong>Para classificar com poucos dados.</strong> O embedding como features de uma
        <a href="#/ml/regressao-logistica/teoria">regressão logística</a> é um baseline forte e barato.
      </li>
      <li>
        <strong>Com qual modelo?</strong> Veja o desempenho em recuperação, em português, num benchmark público como o MTEB,
        que tem rankings por tarefa e por idioma. Pese a dimensão, o limite de tokens por texto, o preço e se ele roda na
        sua máquina. Depois <a href="#/ia-generativa/avaliacao-rag/teoria">teste dois ou três candidatos</a> nas suas
        próprias perguntas.
      </li>
    </ul>
    <p class="destaque">
      Faça a conta da memória antes: n vetores de d dimensões ocupam n × d × 4 bytes em float32. Um milhão de trechos com
      d = 1.536 dá cerca de ${formatar(gb.float32, 1)} GB, fora os textos.
    </p>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Acha paráfrases e sinônimos.</li>
          <li>Com um modelo multilíngue, uma pergunta em português acha um documento em inglês.</li>
          <li>É barato e rápido, perto de um LLM.</li>
          <li>O mesmo vetor serve para busca, agrupamento e features.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>É fraco em negação, números e códigos exatos.</li>
          <li>Trocar de modelo obriga a reindexar tudo.</li>
          <li>É difícil explicar por que dois textos ficaram perto.</li>
          <li>A memória cresce com n × d.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Em duas dimensões dá para desenhar. A consulta é q = (3, 4), e os documentos são A = (6, 8) e B = (4, 3), cada um uma
      seta que sai da origem. Qual é o mais parecido com q?
    </p>
    ${figuraSetas()}
    <div class="formula">
      q·v = q₁·v₁ + q₂·v₂<br>‖v‖ = √(v₁² + v₂²)<br>cos(q, v) = q·v ÷ (‖q‖ × ‖v‖)<br>d(q, v) = √((q₁ − v₁)² + (q₂ − v₂)²)
    </div>
    <ol>
      <li><strong>Normas.</strong> ‖q‖ = √(9 + 16) = 5; ‖A‖ = √(36 + 64) = 10; ‖B‖ = √(16 + 9) = 5.</li>
      <li><strong>Produtos escalares.</strong> q·A = 3·6 + 4·8 = 50; q·B = 3·4 + 4·3 = 24.</li>
      <li>
        <strong>Cossenos.</strong> cos(q, A) = 50 ÷ (5 × 10) = 1,00, um ângulo de 0°. cos(q, B) = 24 ÷ (5 × 5) = 0,96, cerca
        de 16°. Pelo cosseno, <strong>ganha A</strong>.
      </li>
      <li>
        <strong>Distâncias.</strong> d(q, A) = √(9 + 16) = 5,00; d(q, B) = √(1 + 1) = √2 ≈ 1,41. Pela distância,
        <strong>ganha B</strong>.
      </li>
      <li>
        <strong>Normalizando.</strong> q e A viram o mesmo vetor, (0,6; 0,8), e B vira (0,8; 0,6). Agora d(q, A) = 0 e d(q,
        B) = √0,08 ≈ 0,28, que é √(2 − 2 · 0,96). Os dois critérios põem A em primeiro.
      </li>
    </ol>
    <p>
      No laboratório "cosseno e distância, conta por conta", arraste as setas e veja cada passo refeito com os novos números.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Há dois caminhos comuns. Um modelo local não cobra por chamada, e os dados não saem da sua máquina. Uma API de
      embeddings poupa você de hospedar o modelo. Nos dois, o roteiro é o mesmo: normalize, guarde os vetores dos documentos
      e compare a consulta com eles.
    </p>
    ${codigo(BUSCA)}
    <p class="destaque">
      Guarde, com cada vetor, o nome e a versão do modelo que o gerou. Se dois modelos de mesma dimensão se misturam num
      índice, nada dá erro: a busca só passa a devolver resultados sem sentido.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>A origem:</strong> o word2vec, de Mikolov e colegas (2013), aprende vetores de palavras prevendo as vizinhas.
        Levy e Goldberg (2014) mostraram que uma de suas variantes fatora, implicitamente, uma matriz de PMI deslocada por
        uma constante. É um parente próximo do que você faz no projeto.
      </li>
      <li>
        <strong>Semântica vetorial:</strong> o capítulo sobre embeddings de <em>Speech and Language Processing</em>, de
        Jurafsky e Martin, livro gratuito na página dos autores.
      </li>
      <li>
        <strong>Escolher um modelo:</strong> o artigo do MTEB explica as tarefas. No ranking, filtre por recuperação
        (<em>retrieval</em>) e por português.
      </li>
      <li>
        <strong>Compressão:</strong> <em>Matryoshka Representation Learning</em>, de Kusupati e colegas (2022), e a página
        <em>Embedding Quantization</em>, na documentação do Sentence Transformers.
      </li>
    </ul>
  `;
}
