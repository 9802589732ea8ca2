/*
 * Produces the full theory page of the lesson as one HTML string. A single template carries the
 * prose and, as it is evaluated, calls the figure builders and the table helper and inserts the
 * project's measurements from medidas. The page goes from intuition to measurements on a toy
 * model, then to usage advice, a worked example and sample code. No state is kept between calls,
 * so the output depends on the measurements and the imported helpers.
 */
import { comSinal, formatar } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/como-funciona-llm';
import {
  contaDaConversa,
  figuraCaminho,
  figuraCusto,
  figuraHistorico,
  figuraParesNovos,
  figuraTemperaturas,
  figuraTopP,
} from './figuras';

/**
 * Sample Python that the page displays through codigo near its end; it is text and is not executed
 * here. Its three parts build on one another: the chat in part 3 reuses the client and texto_de
 * from part 1, so part 1 cannot be removed alone. texto_de joins just the blocks of type text,
 * because a response may hold other kinds. The chat appends the question before the call and the
 * answer after it, so each request carries all earlier turns. When editing, remember that a
 * backtick or a dollar sign followed by a brace would be read by TypeScript.
 */
const CHAMADAS = py`
  # Só no seu computador (pip install anthropic openai): não roda aqui no app.
  # Conferido em dezembro de 2026, com um servidor local no lugar dos provedores.
  import anthropic
  import openai

  MODELO = 'nome-do-modelo'  # troque por um da lista atual do provedor
  SISTEMA = 'Classifique a reclamação: app, cobrança ou atendimento. Responda só com a categoria.'
  reclamacao = 'O aplicativo trava quando abro o extrato.'

  def texto_de(resposta):
      return ''.join(bloco.text for bloco in resposta.content if bloco.type == 'text')

  # 1. Anthropic. A chave vem de ANTHROPIC_API_KEY. O SDK não aceita temperature.
  cliente = anthropic.Anthropic()
  resposta = cliente.messages.create(
      model=MODELO,
      max_tokens=16000,  # o raciocínio do modelo também conta neste teto
      system=SISTEMA,
      messages=[{'role': 'user', 'content': reclamacao}])
  print(texto_de(resposta), resposta.usage.input_tokens, resposta.usage.output_tokens)

  # 2. O mesmo pedido na OpenAI. A chave vem de OPENAI_API_KEY.
  resposta = openai.OpenAI().responses.create(
      model='nome-do-modelo', instructions=SISTEMA, input=reclamacao, max_output_tokens=2000)
  print(resposta.output_text, resposta.usage.input_tokens, resposta.usage.output_tokens)

  # 3. Um chat: a memória é esta lista, reenviada inteira a cada turno.
  historico = []

  def conversar(pergunta):
      historico.append({'role': 'user', 'content': pergunta})
      texto = texto_de(cliente.messages.create(model=MODELO, max_tokens=16000, messages=historico))
      historico.append({'role': 'assistant', 'content': texto})
      return texto
`;

/**
 * Shows how a word was split into tokens, with a middle dot between the pieces: the symbols "re"
 * and "embolso_" would give "re · embolso_" inside a code element. The underscore is the
 * end-of-word mark that the page explains just before. The parameter is readonly, so it accepts
 * measured lists that must not be modified; join leaves them untouched.
 */
const pedacos = (simbolos: readonly string[]) => `<code>${simbolos.join(' · ')}</code>`;

/**
 * Evaluates everything in one pass, and the six figures appear where the prose introduces them, so
 * moving a section means moving its figure call along with it. Measured values are interpolated,
 * but the sentences around them are fixed: they say that one score is almost the same as another
 * or that a single exception occurred. After the project is measured again, reread those claims,
 * because they will not adjust themselves.
 */
export function teoria(): string {
  // vocabulario also serves as the perplexity of the uniform guess, without a separate
  // calculation: with V tokens each has probability 1/V, the loss is ln V, and e raised to ln V is
  // V again. The values in paresNovos are percentages, so the text adds just the sign. The
  // log-probabilities in logprob are averages per token and go through comSinal, and the closer
  // one is to 0, the more likely the sentence.
  const { vocabulario, perplexidade, paresNovos, logprob } = medidas;
  // The same strings appear in the cost figure's legend, so text and figure cannot disagree. The
  // sizes and prices in the prose reproduce the ratio. Five turns take 5 × 1,560 + 310 × 10 =
  // 10,900 input tokens and 1,250 output tokens, about US$ 0.051. Fifty take 50 × 1,560 + 310 ×
  // 1,225 = 457,750 and 12,500, about US$ 1.561. The quotient is near 30.3, shown as 30. Those
  // sizes and prices are typed in the text, so they must change together with the project's.
  const { vezes, corte } = contaDaConversa();

  // Some table cells depend on the value. Zero merges is falsy and gets the "only letters" label
  // instead of a bare 0. Temperatures below 1 show one decimal place and the others none, so 0.7
  // stays 0.7, but a value such as 1.5 would lose its fraction. The worked example is typed by
  // hand and must match the figures beside it: 0.665 at T = 1, 0.867 at 0.5 and 0.506 at 2. After
  // the top-p cut, the survivors are divided by 0.910, giving 0.731 and 0.269, which add up to 1
  // again.
  return html`
    <h2>O que é</h2>
    <p>
      Complete a frase: "O céu está…". Você pensou em "azul", talvez em "nublado" ou "limpo". Um <strong>modelo de linguagem
      grande</strong> (LLM, na sigla em inglês) é uma rede neural treinada para fazer isso: prever o próximo pedaço de um texto.
    </p>
    <p>
      Você lhe dá um texto, o <strong>prompt</strong>. Ele calcula a probabilidade de cada continuação. Uma delas é escolhida e
      vai para o fim do texto, e tudo recomeça, agora com "O céu está azul". Uma resposta são centenas de voltas desse laço.
    </p>
    <p>
      Os pedaços se chamam <strong>tokens</strong>. Uma palavra curta e comum costuma ser um token só; "inconstitucionalmente"
      pode levar 4 ou 5. Quem corta é o <em>tokenizador</em>, e cada modelo tem o seu. Tudo se mede em tokens: o preço, a
      velocidade e a <strong>janela de contexto</strong>, que é quanto texto o modelo enxerga de uma vez.
    </p>
    <p>
      Por que ele inventa fatos? Por que a resposta muda a cada vez? Por que esquece o começo da conversa, e por que a conta
      veio tão alta? Três ideias respondem a quase tudo: o próximo token, os tokens e a janela.
    </p>

    <h2>Intuição</h2>
    <h3>Do texto à probabilidade</h3>
    <ol>
      <li><strong>Tokenização.</strong> O texto é cortado em tokens, e cada um vira o seu número numa lista fixa, o vocabulário.</li>
      <li>
        <strong>Embeddings.</strong> Cada número é trocado por um vetor aprendido no treino. É o assunto da próxima lição,
        <a href="#/ia-generativa/embeddings/teoria">Embeddings e similaridade</a>.
      </li>
      <li>
        <strong>Transformer.</strong> Os vetores passam por <a href="#/deep-learning/atencao-transformers/teoria">dezenas de
        camadas</a>. Em cada uma, a <em>atenção</em> deixa cada token
        pesar os que vieram antes dele. Em "no meio do rio, cheio de pássaros, havia um banco", ela liga "banco" a "rio": é um
        banco de areia, e não de dinheiro.
      </li>
      <li>
        <strong>Saída.</strong> A última camada dá um escore, o <em>logit</em>, a cada token do vocabulário. A função
        <em>softmax</em> transforma os logits em probabilidades que somam 1.
      </li>
    </ol>
    ${figuraCaminho()}
    <p>
      Em nenhum passo o modelo consulta um cadastro de fatos. O que ele sabe está nos parâmetros da rede, como padrões
      estatísticos tirados de trilhões de tokens. Por isso escreve bem um e-mail formal, de que viu exemplos sem conta, e pode
      errar o ano de uma lei que viu poucas vezes.
    </p>

    <h3>Como ele é treinado</h3>
    <ul>
      <li>
        <strong>Pré-treino.</strong> O modelo prevê o próximo token em páginas da web, livros e código. Aprende a continuar
        textos, mas segue mal as instruções: diante de uma pergunta, pode continuar com outra pergunta.
      </li>
      <li>
        <strong>Ajuste por instruções (SFT, o ajuste supervisionado).</strong> O treino segue com pares de pergunta
        e boa resposta. É aqui que ele
        aprende o formato de assistente.
      </li>
      <li>
        <strong>Alinhamento por preferências (RLHF, DPO e variantes).</strong> Pessoas, ou outro modelo, comparam respostas, e o
        treino torna mais prováveis as preferidas.
      </li>
    </ul>
    <p>
      Os <strong>modelos de raciocínio</strong> são treinados ainda para escrever passos intermediários antes da resposta, às
      vezes escondidos de você. Acertam mais em matemática, código e problemas de várias etapas. Mas esses passos são tokens:
      custam dinheiro e tempo.
    </p>

    <h3>Escolhendo o próximo token: temperatura, top-p e top-k</h3>
    <p>
      Com as probabilidades na mão, o token é sorteado. É a <strong>amostragem</strong>. Três controles mudam o sorteio, e você
      pode mexer nos três no laboratório:
    </p>
    <ul>
      <li>
        <strong>Temperatura (T):</strong> divide os logits antes da softmax. Abaixo de 1, concentra a probabilidade nos
        favoritos. Acima de 1, espalha. Por convenção, T = 0 pega sempre o mais provável: é a escolha gulosa, ou <em>greedy</em>.
      </li>
      <li><strong>Top-k:</strong> só os k tokens mais prováveis entram no sorteio.</li>
      <li>
        <strong>Top-p</strong>, ou amostragem de núcleo: entra o menor grupo de favoritos cujas probabilidades chegam a p, por
        exemplo 0,9. São poucos tokens quando o modelo está seguro, e muitos quando hesita.
      </li>
    </ul>
    <p class="destaque">
      ⚠️ Temperatura 0 reduz a variação, mas não garante respostas idênticas. O hardware e o modo como o provedor agrupa os
      pedidos mudam os arredondamentos, e um token trocado muda todo o resto. Se precisa da mesma resposta, guarde-a num cache e
      registre as versões do modelo e do prompt. Alguns modelos de raciocínio nem aceitam temperatura.
    </p>
    <p class="destaque">
      📅 Em out/2026, muitas APIs já não deixam escolher temperatura, top-p ou top-k. A Anthropic tirou os três parâmetros do
      SDK, e os seus modelos recentes recusam valores fora do padrão. Vários modelos de raciocínio da OpenAI também recusam. O
      sorteio continua acontecendo lá dentro, e num modelo aberto que você mesmo serve os controles são seus. Nas APIs, a
      estabilidade vem do prompt, da saída estruturada, da validação e do cache.
    </p>

    <h3>Janela de contexto</h3>
    <p>
      Tudo divide a mesma janela: o prompt de sistema (as instruções fixas da aplicação), o histórico, os documentos e a própria
      resposta. O tamanho vai de milhares a milhões de tokens, conforme a geração do modelo. Duas coisas não mudam com ele:
    </p>
    <ul>
      <li>
        <strong>Não há memória entre as chamadas.</strong> O chat parece lembrar porque a aplicação reenvia o histórico. A
        cada turno, a entrada cresce.
      </li>
      <li>
        <strong>Caber não é ser bem usado.</strong> Num contexto longo, os modelos tendem a aproveitar menos o meio do que o
        começo e o fim (Liu e outros, 2023). Ponha o essencial no início ou junto da pergunta, e não encha a janela só porque dá.
      </li>
    </ul>

    <h3>Por que um LLM alucina</h3>
    <p>
      Pergunte o número de uma lei que o modelo não conhece. Depois de "conforme a Lei nº", o mais provável é um número, e um
      número sai. Isso é uma <strong>alucinação</strong>: um texto confiante e falso. Ela é o resultado natural quando falta o
      fato, porque prever texto premia o que é plausível, e não o que é verdade.
    </p>
    <p>
      As defesas são de engenharia. Busque a informação e ponha-a no contexto, técnica chamada
      <a href="#/ia-generativa/rag-fundamentos/teoria"><strong>RAG</strong></a>. Exija a
      fonte. Permita o "não sei". Valide a saída com código. E meça quantas vezes ele ainda erra.
    </p>

    <h2>Medindo as peças num modelo de brinquedo</h2>
    <p>
      No projeto guiado, você constrói um modelo de linguagem contando pares de palavras. O corpus, o conjunto de textos, tem
      ${formatar(medidas.frases, 0)} frases de atendimento geradas por programa, como "o cliente pediu a troca ontem .". Um LLM
      troca as contagens por uma rede com bilhões de parâmetros, e os números dele são outros. Mas as peças são as mesmas, e no
      modelo pequeno dá para medir cada uma.
    </p>

    <h3>Tokenização BPE, à mão</h3>
    <p>
      De onde vêm os tokens? O <em>byte-pair encoding</em> (Sennrich, Haddow e Birch, 2016) começa com as palavras cortadas em
      letras, mais uma marca de fim, <code>_</code>. Ele acha o par de símbolos vizinhos mais frequente do corpus, funde os dois
      num símbolo novo e repete. No projeto, a primeira fusão foi <code>${medidas.primeirasFusoes[0]}</code>, o "o" que termina
      uma palavra. Depois vieram ${medidas.primeirasFusoes
        .slice(1)
        .map((fusao) => `<code>${fusao}</code>`)
        .join(', ')}. A cada
      fusão, o texto fica mais curto:
    </p>
    ${tabela(
      ['Fusões aprendidas', 'Tokens por palavra'],
      medidas.tokensPorPalavra.map(([fusoes, tokens]) => [
        fusoes ? `${fusoes}` : '0 (só letras)',
        formatar(tokens),
      ]),
    )}
    <p>
      Com 40 fusões, "reembolso" vira ${pedacos(medidas.reembolso)}. E "reembolsado", que nunca apareceu, se escreve com pedaços
      já conhecidos: ${pedacos(medidas.reembolsado)}. Os LLMs costumam partir de bytes em vez de letras, e por isso
      aceitam qualquer palavra.
    </p>
    <p>
      Em troca, o modelo recebe pedaços, e não letras. Pode tropeçar ao contar os "r" de uma palavra ou ao escrevê-la de trás
      para a frente. E um tokenizador treinado sobretudo em inglês aprende menos fusões do português: a mesma conversa rende mais
      tokens e custa mais.
    </p>

    <h3>A perda do treino: entropia cruzada e perplexidade</h3>
    <p>
      Em cada posição de um texto, veja que probabilidade o modelo deu ao token que de fato veio. Quanto menor, maior a
      surpresa. O treino reduz a surpresa média, a <strong>entropia cruzada</strong>:
    </p>
    <div class="formula">perda =<br>−média de ln P(token certo | contexto)<br>perplexidade = e<sup>perda</sup></div>
    <p>
      Se o token certo recebe sempre 0,25, a perda é −ln 0,25 = 1,386 nat. O nat é a unidade do logaritmo natural; na base 2,
      são 2 bits. A <strong>perplexidade</strong> é 4: é como hesitar entre quatro opções igualmente prováveis. Chutar entre os
      ${vocabulario} tokens do projeto, que ali são palavras inteiras, dá ${vocabulario}. Medimos no texto de teste:
    </p>
    ${tabela(
      ['Modelo', 'O que ele olha', 'Perplexidade'],
      [
        ['chute uniforme', 'nada', `${vocabulario}`],
        ['unigrama', 'a frequência de cada palavra', formatar(perplexidade.unigrama, 1)],
        [
          'bigrama',
          'a palavra anterior',
          `${formatar(perplexidade.bigrama)} (${formatar(medidas.bitsDoBigrama)} bit por token)`,
        ],
        ['trigrama', 'as duas anteriores', formatar(perplexidade.trigrama)],
      ],
    )}
    <p>
      Mais contexto, menos surpresa. Só que contar não vai longe: uma sequência comprida quase nunca se repete. Um LLM olha
      milhares de tokens para trás, e a atenção escolhe os que importam.
    </p>
    <p>
      A perda cai de modo previsível com mais parâmetros, dados e computação. São as <strong>leis de escala</strong>. Hoffmann e
      outros (2022) estimaram que, para tirar o máximo de um orçamento de treino, parâmetros e dados devem crescer juntos: cerca
      de 20 tokens por parâmetro.
    </p>

    <h3>Temperatura, top-p e o que acontece ao gerar</h3>
    <p>
      Tome os oito logits do laboratório para "O céu está". A <em>entropia</em> mede a incerteza do sorteio: vai de 0, quando só
      um token pode sair, a 3 bits, quando os oito empatam.
    </p>
    ${tabela(
      ['Temperatura', 'P(azul)', 'Entropia (bits)', 'Tokens no top-p = 0,9'],
      medidas.temperaturas.map(({ T, azul, entropia, nucleo }) => [
        formatar(T, T < 1 ? 1 : 0),
        `${azul}%`,
        formatar(entropia),
        `${nucleo} de 8`,
      ]),
    )}
    <p>
      E num texto inteiro? O bigrama do projeto reserva uma probabilidade pequena aos pares que nunca viu, assim como a softmax
      de um LLM não zera token nenhum. Geramos 2.000 tokens em cada temperatura e contamos quantos desses pares saíram.
    </p>
    ${figuraParesNovos()}
    <p>
      Com T = 0, saiu uma frase só, sem parar: "${medidas.fraseRepetida} . ${medidas.fraseRepetida} .". Ela nem tem verbo: cada
      par é comum no corpus, mas o bigrama não enxerga a frase inteira. E pegar sempre o mais provável leva a laços.
      Holtzman e outros (2020) viram o mesmo em redes grandes, chamaram o problema de <em>degeneração do
      texto</em> e propuseram o top-p, que sorteia sem deixar entrar os improváveis. Com T = 2, os improváveis tomam conta:
      "o pagamento cancelou entregador sistema". Com T = 0,7, houve variedade e só ${formatar(paresNovos.baixa, 1)}% de pares
      novos.
    </p>

    <h3>Plausível não é verdadeiro</h3>
    <p>
      O modelo dá uma probabilidade a qualquer frase. Entre uma frase do teste e as mesmas palavras embaralhadas, ele preferiu a
      original em ${formatar(medidas.acertoEmbaralhada, 1)}% das vezes. A única exceção foi um embaralhamento que deixou tudo no
      lugar.
    </p>
    <p>
      Veja agora a log-probabilidade média por token: quanto mais perto de 0, mais provável. "O entregador entregou o pedido",
      que está no corpus, tem ${comSinal(logprob.verdadeira)}. "A gerente entregou o pedido", combinação que nunca ocorre, cai
      para ${comSinal(logprob.estranha)}. E "a gerente aprovou o pedido" tem ${comSinal(logprob.plausivel)}, no nível da primeira.
    </p>
    <p>
      Então a gerente aprovou o pedido 4.812? O modelo não tem como saber. "A gerente negou o pedido" tem
      ${comSinal(logprob.contraria)}, quase o mesmo. Ele só sabe que as duas frases são plausíveis. Essa é a raiz da alucinação.
      A saída é pôr o fato no contexto (RAG) ou dar ao modelo uma
      <a href="#/ia-generativa/tool-calling/teoria">ferramenta</a> que o consulte.
    </p>

    <h3>O custo de conversar</h3>
    <p>
      Cada turno reenvia todos os anteriores. Em n turnos, são 0 + 1 + … + (n − 1) reenvios, uma soma que cresce com n²:
    </p>
    <div class="formula">entrada total = n × (sistema + pergunta)<br>+ (pergunta + resposta) × n(n − 1) ÷ 2</div>
    ${figuraCusto()}
    <p>
      No projeto, o prompt de sistema tem 1.500 tokens, as perguntas, 60, e as respostas, 250. Os preços são ilustrativos: US$ 3
      por milhão de tokens de entrada e US$ 15 na saída. Uma conversa de 50 turnos custa ${vezes} vezes uma de 5, e não 10.
    </p>
    <p>
      Com o <strong>cache do prompt</strong>, o provedor reaproveita o começo repetido do pedido e cobra por ele cerca de um
      décimo. Isso corta ${corte} do custo dos 50 turnos, sem contar o que alguns cobram para gravar no cache. Também ajuda
      resumir o histórico antigo, manter só os últimos turnos e recomeçar quando o assunto muda.
    </p>

    <h3>O que observar, por perguntas</h3>
    ${tabela(
      ['Sintoma', 'Causa provável', 'O que fazer'],
      [
        [
          'Inventou um número, uma lei, uma citação?',
          'Sem o fato, vence o texto plausível',
          'Dê o fato no contexto, peça a fonte, permita o "não sei"',
        ],
        [
          'Errou ao contar ou inverter letras?',
          'Ele vê tokens, e não letras',
          'Deixe a tarefa para o código',
        ],
        [
          'Repete-se, entra em laço?',
          'Sai sempre o token mais provável',
          'Sorteie com top-p, ou use um modelo atual, que sofre menos disso',
        ],
        ['Ficou incoerente?', 'Temperatura alta demais', 'Baixe-a, se o modelo deixar'],
        [
          'Esqueceu o começo da conversa?',
          'O histórico foi cortado ou se perdeu no meio',
          'Resuma e repita o essencial perto da pergunta',
        ],
        ['A conta disparou?', 'O histórico inteiro é reenviado', 'Cache do prompt, janela de turnos, resumo'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Use</strong> para transformar texto (resumir, classificar, extrair campos, traduzir, reescrever), fazer a
        primeira versão de textos e de código, conversar sobre documentos que você fornece e coordenar ferramentas.
      </li>
      <li>
        <strong>Tenha cuidado</strong> com fatos precisos sem fonte, contas longas (deixe o modelo chamar código), decisões que
        pedem uma explicação auditável e tudo em que um erro plausível sai caro.
      </li>
      <li>
        <strong>Temperatura</strong>, onde ainda se escolhe: de 0 a 0,3 para extração, classificação e código; de 0,7 a 1 para
        ideias e texto criativo.
      </li>
      <li>
        <strong>Modelo:</strong> um de raciocínio para problemas de várias etapas; um menor e mais rápido para tarefas simples em
        grande volume.
      </li>
    </ul>
    <p class="destaque">
      💡 Para estimar o custo, conte cerca de 4 caracteres por token em inglês. Em português são menos, e o mesmo texto dá mais
      tokens. Antes de fechar um orçamento, meça com o contador de tokens do provedor.
    </p>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Uma interface de texto serve a muitas tarefas, sem treinar modelo nenhum.</li>
          <li>Entende pedidos em linguagem natural, inclusive em português.</li>
          <li>Generaliza para casos que ninguém previu.</li>
          <li>Raciocina em várias etapas e usa ferramentas.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Alucina no mesmo tom confiante com que acerta.</li>
          <li>A resposta varia de uma chamada para outra.</li>
          <li>O custo e a demora crescem com os tokens.</li>
          <li>O conhecimento para na data de corte do treino.</li>
          <li>Não tem memória: montar o contexto é trabalho seu.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>Depois de "O céu está", um modelo deu três logits: azul = 2, nublado = 1 e limpo = 0. Qual é a chance de cada um?</p>
    <div class="formula">
      p(i) = e<sup>zᵢ ÷ T</sup> ÷ [e<sup>z₁ ÷ T</sup> + e<sup>z₂ ÷ T</sup> + …]<br>zᵢ = logit do token i<br>e ≈ 2,718
    </div>
    <ol>
      <li>
        <strong>T = 1.</strong> e² = 7,389, e¹ = 2,718 e e⁰ = 1, que somam 11,107. Dividindo cada um pela soma: azul 0,665,
        nublado 0,245 e limpo 0,090. O total é 1.
      </li>
      <li>
        <strong>T = 0,5.</strong> Os logits viram 4, 2 e 0. e⁴ = 54,6, e² = 7,39 e e⁰ = 1. Azul fica com 54,6 ÷ 63,0 ≈ 0,867. A
        temperatura baixa concentrou.
      </li>
      <li>
        <strong>T = 2.</strong> Os logits viram 1, 0,5 e 0. e¹ = 2,718, e<sup>0,5</sup> = 1,649 e e⁰ = 1, que somam 5,367. Azul
        fica com 0,506, nublado com 0,307 e limpo com 0,186. A temperatura alta espalhou.
      </li>
    </ol>
    ${figuraTemperaturas()}
    <ol start="4">
      <li>
        <strong>Top-p = 0,8, com T = 1.</strong> Azul sozinho tem 0,665 e não chega a 0,8. Com nublado, a soma vai a 0,910 e
        passa. Ficam os dois, divididos por 0,910 para voltarem a somar 1: azul 0,731 e nublado 0,269. "Limpo" não sai mais.
      </li>
    </ol>
    ${figuraTopP()}
    <ol start="5">
      <li>
        <strong>Uma conversa de 5 turnos.</strong> O prompt de sistema tem 500 tokens, cada pergunta, 100, e cada resposta, 300.
        A entrada do turno t é 500 + (t − 1) × 400 + 100: são 600 tokens no primeiro e 2.200 no quinto. No total, 600 + 1.000 +
        1.400 + 1.800 + 2.200 = 7.000. Cinco perguntas avulsas gastariam 3.000.
      </li>
    </ol>
    ${figuraHistorico()}

    <h2>Como usar no código</h2>
    <p>
      O padrão é o mesmo em qualquer provedor. Você manda um prompt de sistema, com o papel e as regras, as mensagens e um teto
      de tokens de saída. Recebe o texto e a contagem dos tokens usados. Os nomes dos modelos mudam muito: veja a lista atual do
      provedor.
    </p>
    ${codigo(CHAMADAS)}
    <p class="destaque">
      💡 Registre os tokens de entrada e de saída de toda chamada. Eles dão o custo, denunciam prompts inchados e avisam quando
      é hora de cortar o histórico.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li><strong>A atenção, em desenhos:</strong> <em>The Illustrated Transformer</em>, de Jay Alammar, na lista abaixo.</li>
      <li>
        <strong>Um transformer do zero:</strong> as aulas em vídeo <em>Neural Networks: Zero to Hero</em>, de Andrej Karpathy,
        passam por um bigrama como o do projeto e chegam a um transformer pequeno.
      </li>
      <li>
        <strong>Os artigos originais:</strong> Sennrich para o BPE, Holtzman para a degeneração e o top-p, Hoffmann para as leis
        de escala. Os três estão na lista.
      </li>
      <li>
        <strong>Um livro gratuito:</strong> <em>Speech and Language Processing</em>, de Jurafsky e Martin, nos capítulos sobre
        n-gramas e perplexidade, transformers e LLMs.
      </li>
    </ul>
  `;
}
