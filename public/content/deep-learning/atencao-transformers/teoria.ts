/*
 * Builds the full theory page of the lesson as one HTML string, with two Python listings held as
 * constants and inserted near the end. Numbers reach the text by three routes: medidas brings the
 * results of the guided project, atencaoDoExemplo computes the three-token example, and
 * ordemRepetida summarises repeated draws of the order experiment. The figuras module supplies the
 * drawings and some of the number formatting, and the formato helpers render the rest. Much of the
 * surrounding prose states settings and conclusions by hand, so new measurements update the
 * interpolated values but not the sentences that interpret them. The Python is shown to the reader
 * and is not executed here.
 */
import { formatar, inteiro, porcento } from '../../../src/formato';
import { codigo, forte, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/atencao-transformers';
import { atencaoDoExemplo, ordemRepetida } from './dados';
import {
  emBytes,
  figuraBloco,
  figuraCabecas,
  figuraExemplo,
  figuraMascara,
  figuraMemoria,
  figuraPesoMaximo,
  figuraRaizDeD,
  lista,
  vetor,
} from './figuras';

/**
 * Uses the same Q, K and V as the worked example, so its printed results must agree with the
 * values that teoria() interpolates. For the first row the scores 1, 0, 1 become 0.7071, 0,
 * 0.7071; subtracting the maximum gives exponentials 1, 0.4931, 1, whose sum 2.4931 yields 0.4011,
 * 0.1978, 0.4011. Both keepdims=True matter: without them the row maxima and sums have shape (3,)
 * and broadcast along columns, which raises no error on a 3 × 3 matrix but gives wrong weights.
 * Rounded rows may add up to 1.0001, as the third does.
 */
const NO_NUMPY = py`
  import numpy as np

  Q = np.array([[1, 0], [0, 2], [1, 1]], dtype=float)
  K = np.array([[1, 0], [0, 1], [1, 1]], dtype=float)
  V = np.array([[1, 0], [0, 1], [2, 2]], dtype=float)

  escores = Q @ K.T / np.sqrt(Q.shape[1])
  # Subtrair o máximo não muda os pesos e evita estouro
  e = np.exp(escores - escores.max(axis=1, keepdims=True))
  pesos = e / e.sum(axis=1, keepdims=True)

  print(pesos.round(4))
  # [[0.4011 0.1978 0.4011]
  #  [0.1084 0.4458 0.4458]
  #  [0.2483 0.2483 0.5035]]
  print((pesos @ V).round(4))
  # [[1.2033 1.    ]
  #  [1.     1.3374]
  #  [1.2552 1.2552]]
`;

/**
 * Repeats the numpy example in PyTorch, then adds the mask and the ready-made layers. In futuro,
 * diagonal=1 keeps the diagonal False, so a token can see itself; with 0 the first row would be
 * fully masked and its softmax would be NaN. Filling with −inf before the softmax makes the
 * remaining weights sum to 1: the second row keeps scores 0 and 1.4142, giving 1 ÷ 5.1133 = 0.1956
 * and 0.8044. The True-means-forbidden convention matches nn.MultiheadAttention, so futuro serves
 * both, but it is the reverse of scaled_dot_product_attention. Since x is random, only shapes and
 * the parameter count are printed for the layers.
 */
const NO_PYTORCH = py`
  # Roda no seu computador ou num notebook hospedado, não neste app.
  # pip install "torch>=2.5". Conferido em dezembro de 2026.
  import math

  import torch
  from torch import nn


  def atencao(Q, K, V, mascara=None):
      escores = Q @ K.transpose(-2, -1) / math.sqrt(Q.shape[-1])
      if mascara is not None:  # True = proibido olhar
          escores = escores.masked_fill(mascara, -math.inf)
      pesos = escores.softmax(dim=-1)
      return pesos @ V, pesos


  def futuro(n):
      return torch.ones(n, n, dtype=torch.bool).triu(diagonal=1)


  Q = torch.tensor([[1., 0.], [0., 2.], [1., 1.]])
  K = torch.tensor([[1., 0.], [0., 1.], [1., 1.]])
  V = torch.tensor([[1., 0.], [0., 1.], [2., 2.]])

  saida, pesos = atencao(Q, K, V)
  print(pesos)
  # 0.4011 0.1978 0.4011 / 0.1084 0.4458 0.4458 / 0.2483 0.2483 0.5035
  print(saida)
  # 1.2033 1.0000 / 1.0000 1.3374 / 1.2552 1.2552
  print(atencao(Q, K, V, futuro(3))[1])
  # 1 0 0 / 0.1956 0.8044 0 / 0.2483 0.2483 0.5035

  # A camada pronta: d = 64 e 8 cabeças, logo d_k = 8
  x = torch.randn(2, 10, 64)  # 2 sequências de 10 tokens
  camada = nn.MultiheadAttention(64, num_heads=8, batch_first=True)
  saida, pesos = camada(x, x, x, attn_mask=futuro(10))
  print(saida.shape)  # (2, 10, 64)
  print(pesos.shape)  # (2, 10, 10): a média das 8 cabeças
  print(sum(p.numel() for p in camada.parameters()))
  # 16640 = 4 × (64 × 64 + 64)

  # O bloco inteiro; norm_first=True é a pré-norma
  bloco = nn.TransformerEncoderLayer(
      d_model=64, nhead=8, dim_feedforward=256,
      norm_first=True, batch_first=True)
  print(bloco(x).shape)  # (2, 10, 64)

  # Em modelos de verdade, troque a função atencao pela versão otimizada:
  # nn.functional.scaled_dot_product_attention(Q, K, V, is_causal=True)
`;

/**
 * Gathers the measured and computed numbers first, then fills one large template, so the function
 * is synchronous, takes no arguments and returns the complete page or throws. The example is
 * computed twice, with and without the causal mask, because the final section compares both. When
 * changing the project or the example data, search the prose as well: the sample sizes, the
 * exponentials, the outputs quoted in the measurement section and phrases such as "quase um terço"
 * are literal text. That last one rests on 39,383,808 embedding parameters out of 124,439,808,
 * about 31.6%.
 */
export function teoria(): string {
  // The template relies on the order of two of these arrays. The last entry of escala must be the
  // d = 256 case, because the sentence around it names that dimension; memoria must start at 1,000
  // tokens and end at 32,768 for the same reason. The expected sizes can be checked by hand: 32
  // layers × 32 heads × 1,000² scores × 2 bytes is about 2 GB, and with 32,768 tokens it is 2⁴¹
  // bytes, about 2.2 TB. The non-null assertions vanish at run time, so an empty array would throw
  // when its gb or sem is read.
  const { escala, mudancaSemMascara, memoria, acuracia, gpt2 } = medidas;
  // Unmasked run of the example. Rows 0, 1 and 2 stand for "gato", "comeu" and "peixe", in the
  // order the prose names them, so the row order of the example data cannot change alone. The text
  // beside each row shows the sums typed by hand: for "gato", 2.0281 + 1 + 2.0281 = 5.0562, hence
  // 0.4011, 0.1978, 0.4011, and the mixture 0.4011 × (1; 0) + 0.1978 × (0; 1) + 0.4011 × (2; 2)
  // gives (1.2033; 1). Four decimals are used throughout, to match the comments in the Python
  // listings.
  const { pesos, saidas } = atencaoDoExemplo();
  // Same example with the future hidden, kept as a whole object because pesos and saidas already
  // name the unmasked results. The page reads row 1 in detail: the weights 0.1956 and 0.8044 mix
  // V1 = (1; 0) and V2 = (0; 1) into (0.1956; 0.8044). Row 2 has nothing after it to hide, so its
  // output must equal the unmasked one, (1.2552; 1.2552), and the prose says so. Row 0 is written
  // as literal text, since a token that sees only itself has weight 1 and returns its own value.
  const causal = atencaoDoExemplo({ causal: true });

  // The interpolations run in page order before the tag receives them, so an exception in one
  // figure or table loses the whole page. In the GPT-2 table the 12-block row is multiplied here,
  // while the total comes ready from gpt2.total; they agree only if that total also counts 12
  // blocks. By the formulas in the labels, a block is 2,362,368 + 4,722,432 + 3,072 = 7,087,872,
  // and twelve make 85,054,464. Rows in bold use map(forte), which also passes the index and the
  // array, so giving forte an optional second parameter would change those cells. The links
  // starting with #/ must follow the app's routes.
  return html`
    <h2>O que é</h2>
    <p>
      "Sentei no banco da praça." "Abri uma conta no banco." A palavra é a mesma, e você só sabe de que banco se trata porque
      olhou para as outras. Nem todas ajudam por igual: "praça" e "conta" decidem, e "no" não diz nada.
    </p>
    <p>
      A <strong>atenção</strong> dá essa capacidade a uma rede. Cada elemento da sequência decide quanto olhar para cada um
      dos outros e monta a sua nova representação como uma média ponderada deles. Os elementos se chamam
      <strong>tokens</strong>. Num texto, são palavras ou pedaços de palavras, e cada um entra na rede como um vetor
      aprendido, o seu <strong>embedding</strong>.
    </p>
    <p>
      O <strong>Transformer</strong> é a rede que empilha atenção e camadas densas, sem nenhuma recorrência. Vaswani e colegas
      o propuseram em 2017. Hoje ele é a base dos modelos de linguagem, de tradutores, de modelos de áudio e de modelos de
      visão como o ViT, cujos tokens são quadradinhos da imagem. Ele desfez dois gargalos das redes da lição
      <a href="#/deep-learning/rnn-sequencias/teoria">Sequências: RNN, LSTM e GRU</a>:
    </p>
    <ul>
      <li>
        <strong>O da informação.</strong> Um tradutor recorrente lê a frase inteira e só depois escreve. Uma frase de 50
        palavras tem que caber num único vetor, o último estado.
      </li>
      <li>
        <strong>O do tempo.</strong> A palavra 50 espera a 49, que espera a 48. Uma GPU faz milhares de contas ao mesmo tempo, e
        a fila a deixa ociosa.
      </li>
    </ul>
    <p>
      A atenção nasceu na tradução, em 2014, para o primeiro gargalo: Bahdanau, Cho e Bengio deixaram a rede que escreve
      consultar todas as posições da frase original. O Transformer usa essa consulta em toda parte, em paralelo, e resolve
      também o segundo. Esta lição trata da mecânica. O que um modelo de linguagem faz com ela fica para a lição
      <a href="#/ia-generativa/como-funciona-llm/teoria">Como um LLM funciona</a>.
    </p>

    <h2>Intuição</h2>
    <h3>Consulta, chave e valor</h3>
    <p>
      Você entra numa biblioteca com uma pergunta: é a <strong>consulta</strong> (<em>query</em>, Q). Cada livro tem uma
      etiqueta, a <strong>chave</strong> (<em>key</em>, K), e um conteúdo, o <strong>valor</strong> (<em>value</em>, V). Você
      compara a pergunta com as etiquetas e dá a cada livro um <strong>escore</strong> (em inglês, <em>score</em>).
    </p>
    <p>
      Uma busca comum levaria só o melhor livro. A atenção leva um pouco de cada: 70% de um, 25% de outro, 5% de um terceiro.
      Quem transforma os escores em pesos positivos que somam 1 é a softmax. Como a escolha não é tudo ou nada, ela tem
      gradiente, e a rede pode aprender a escolher melhor.
    </p>
    <p>
      Numa frase, cada token faz os três papéis. O vetor dele é multiplicado por três matrizes aprendidas, Wq, Wk e Wv, e daí
      saem o que ele procura, o que ele anuncia e o que ele entrega. Em "o gato comeu o peixe", imagine que a consulta de
      "comeu" procura quem comeu e o quê. Ela combina com as chaves de "gato" e de "peixe", e a saída de "comeu" leva um pouco
      dos dois. São quatro passos:
    </p>
    <ol>
      <li>
        <strong>Escores:</strong> Q × Kᵀ traz o produto escalar de cada consulta com cada chave. Ele é alto quando os dois
        vetores apontam para o mesmo lado.
      </li>
      <li><strong>Escala:</strong> divida por √d, em que d é a dimensão desses vetores.</li>
      <li><strong>Pesos:</strong> aplique a softmax a cada linha.</li>
      <li><strong>Mistura:</strong> some os valores V, cada um vezes o seu peso.</li>
    </ol>
    <p>
      Esses pesos de atenção não são parâmetros: mudam a cada frase. O que o treino ajusta são Wq, Wk e Wv. No laboratório
      desta lição, clique numa palavra para ver a conta dela, passo a passo.
    </p>
    <p>
      Quando Q, K e V vêm da mesma sequência, temos a <strong>auto-atenção</strong>. Na <strong>atenção cruzada</strong>, as
      consultas vêm da sequência que está sendo escrita, como uma tradução, e as chaves e os valores vêm do texto original.
    </p>

    <h3>Por que dividir por √d</h3>
    <p>
      O produto escalar q·k é uma soma de d parcelas. Se os componentes são independentes, com média 0 e variância 1, cada
      parcela tem variância 1. A soma tem variância d e desvio padrão √d. Os escores típicos ficam em torno de ±8 com d = 64,
      e de ±23 com d = 512.
    </p>
    <p>
      Para a softmax, isso é enorme: 8 pontos de vantagem valem um peso e⁸ ≈ 3.000 vezes maior. Ela <strong>satura</strong>,
      com um peso perto de 1 e os outros perto de 0. Mexer um pouco nos escores já não muda nada, o gradiente quase some e o
      treino emperra. Dividir por √d devolve os escores ao desvio padrão 1, qualquer que seja a dimensão.
    </p>
    ${figuraRaizDeD()}

    <h3>Várias cabeças</h3>
    <p>
      Uma atenção dá a cada token uma média só. Mas "comeu" tem mais de uma pergunta: quem comeu? Comeu o quê? A
      <strong>atenção multi-cabeça</strong> roda h atenções em paralelo. Cada <strong>cabeça</strong> tem as suas Wq, Wk e Wv
      e trabalha num espaço menor, de d<sub>k</sub> = d ÷ h dimensões. As h saídas são postas lado a lado (concatenadas), e
      uma última matriz, W<sub>O</sub>, as mistura num vetor de dimensão d. Ninguém distribui as perguntas entre as cabeças:
      isso sai do treino.
    </p>
    ${figuraCabecas()}
    <p>
      Conte os parâmetros com d = 512 e h = 8, ou seja, d<sub>k</sub> = 64. As oito Wq, de 512 × 64, formam juntas uma matriz
      de 512 × 512. O mesmo vale para Wk e Wv, e W<sub>O</sub> também é 512 × 512. São 4 × d² = 4 × 262.144 = 1.048.576 pesos,
      mais 4 × 512 = 2.048 vieses: <strong>1.050.624</strong>. Com 16 cabeças, cada uma teria a metade do tamanho, e o total
      seria o mesmo.
    </p>

    <h3>Posição: a atenção não sabe a ordem</h3>
    <p>
      Releia os quatro passos: nenhum pergunta onde o token está. A atenção trata a sequência como um conjunto. Embaralhar os
      tokens só troca de lugar as linhas da saída. Em "o gato comeu o peixe" e em "o peixe comeu o gato", o vetor de "gato"
      sairia idêntico, embora a notícia seja bem diferente para ele.
    </p>
    <p>
      O conserto é somar a cada token um vetor que diz a sua posição: a <strong>codificação posicional</strong>. O artigo de
      2017 usa ondas. Cada par de dimensões recebe um seno e um cosseno, com uma frequência própria. Assim, cada posição ganha
      uma assinatura única, e posições vizinhas ganham assinaturas parecidas. Muitos modelos atuais aprendem esses vetores no
      treino ou usam uma variante rotativa, o RoPE, que gira Q e K por um ângulo proporcional à posição.
    </p>

    <h3>Máscara causal: não espiar o futuro</h3>
    <p>
      Um gerador de texto aprende a prever o próximo token. No treino, a frase inteira entra de uma vez, e todas as posições
      fazem a sua previsão ao mesmo tempo. Se a posição 3 pudesse ver a 4, a 5 e as seguintes, bastaria copiar a resposta. O
      modelo iria muito bem no treino e não saberia gerar nada, porque na hora de escrever o futuro ainda não existe.
    </p>
    <p>
      A <strong>máscara causal</strong> soma −∞ aos escores do futuro, antes da softmax. A exponencial de −∞ é 0, então esses
      pesos são exatamente 0, e os que sobram na linha voltam a somar 1. Zerar o escore não serviria: e⁰ = 1, e o token
      continuaria com peso. De quebra, a máscara revela parte da ordem, porque cada token vê um trecho diferente da frase.
    </p>
    ${figuraMascara()}

    <h3>Encoder, decoder e os dois juntos</h3>
    <p>Quem pode olhar para quem define três famílias de modelos:</p>
    <ul>
      <li>
        <strong>Só encoder</strong> (codificador): sem máscara causal, todo token vê o texto inteiro. É o BERT, usado em
        classificação, busca e embeddings.
      </li>
      <li>
        <strong>Só decoder</strong> (decodificador): com a máscara causal, escreve um token de cada vez. É o GPT, e são quase
        todos os modelos de chat.
      </li>
      <li>
        <strong>Encoder-decoder:</strong> o encoder lê a entrada, e o decoder escreve a saída, consultando o encoder por
        atenção cruzada. É o T5, usado em tradução e resumo, e é o desenho do artigo de 2017.
      </li>
    </ul>

    <h3>O bloco Transformer</h3>
    <p>Um Transformer é uma pilha de blocos, às dezenas, todos com o mesmo desenho e cada um com os seus pesos. O bloco tem duas partes:</p>
    <ol>
      <li><strong>Atenção multi-cabeça.</strong> É o único lugar em que os tokens trocam informação.</li>
      <li>
        <strong>Feed-forward.</strong> São duas camadas densas, aplicadas a cada token em separado. A primeira costuma
        expandir o vetor para 4 × d, com ReLU ou GELU (uma ReLU de canto arredondado). A segunda o traz de volta a d. Aqui
        mora boa parte dos parâmetros e, ao que as pesquisas indicam, do conhecimento do modelo.
      </li>
    </ol>
    <p>
      Cada parte é seguida de dois cuidados que deixam treinar uma pilha tão alta. A <strong>conexão residual</strong> soma a
      entrada da parte à saída dela, e abre um atalho para o gradiente. A <strong>LayerNorm</strong> leva o vetor de cada token
      a média 0 e variância 1; depois, aplica a cada dimensão um ganho e um viés aprendidos.
    </p>
    ${figuraBloco()}
    <p class="destaque">
      💡 A figura mostra a <strong>pós-norma</strong> do artigo de 2017: a LayerNorm vem depois da soma. Os modelos atuais
      costumam usar a <strong>pré-norma</strong>, com a LayerNorm antes da atenção e antes do feed-forward. O atalho fica livre
      de ponta a ponta, e o treino de redes muito profundas é mais estável.
    </p>

    <h3>O custo: O(n²)</h3>
    <p>
      Se todos olham para todos, n tokens dão n × n escores. Com 1.000 tokens, são 1.000.000 por cabeça, em cada camada. Com
      4.000, são 16.000.000. Dobrar a sequência quadruplica o custo da atenção: é isso que a notação O(n²) diz. A rede
      recorrente custava só O(n), mas lia um token de cada vez.
    </p>
    <p>
      Daí vêm os limites da <strong>janela de contexto</strong>, o máximo de tokens que o modelo lê de uma vez, e muita
      pesquisa. A FlashAttention faz a mesma conta com muito menos memória. A atenção local ou esparsa deixa cada token olhar
      só para alguns. Os modelos de espaço de estados voltam a uma recorrência, de um tipo que se treina em paralelo.
    </p>

    <h2>Fórmula</h2>
    <p>Os quatro passos cabem numa linha:</p>
    <div class="formula">Attention(Q, K, V) =<br>softmax(Q × Kᵀ ÷ √d) × V</div>
    <ul>
      <li>Q e K têm formato (n, d), e V tem formato (n, d<sub>v</sub>), com um token por linha.</li>
      <li>Q × Kᵀ tem formato (n, n). Na linha i, coluna j, está o escore da consulta i com a chave j.</li>
      <li>A softmax é feita linha por linha: a exponencial de cada escore, dividida pela soma das exponenciais da linha.</li>
      <li>O resultado tem uma linha por token, de dimensão d<sub>v</sub>.</li>
    </ul>
    <p>
      Com várias cabeças, X traz os vetores dos tokens, e d é a dimensão do modelo. Cada cabeça divide pela raiz da dimensão
      dela, √d<sub>k</sub>:
    </p>
    <div class="formula">
      cabeça<sub>j</sub> = Attention(X × Wq<sup>(j)</sup>,<br>X × Wk<sup>(j)</sup>, X × Wv<sup>(j)</sup>)<br>saída =
      concat(cabeça<sub>1</sub>, …, cabeça<sub>h</sub>) × W<sub>O</sub><br>d<sub>k</sub> = d ÷ h<br>parâmetros, com vieses = 4 ×
      (d² + d)
    </div>
    <p>
      Na codificação posicional (PE, de <em>positional encoding</em>), pos é a posição e i é o número do par de dimensões, os
      dois contados de 0:
    </p>
    <div class="formula">
      PE(pos, 2i) = sen(pos ÷ 10000<sup>2i÷d</sup>)<br>PE(pos, 2i + 1) = cos(pos ÷ 10000<sup>2i÷d</sup>)
    </div>
    <p>
      A máscara causal é uma matriz M, com −∞ acima da diagonal e 0 no resto. Ela entra na primeira linha abaixo. As outras
      duas são o bloco, com a atenção multi-cabeça:
    </p>
    <div class="formula">
      softmax(Q × Kᵀ ÷ √d + M) × V<br>x ← LayerNorm(x + Attention(x))<br>x ← LayerNorm(x + FeedForward(x))
    </div>

    <h2>A atenção, medida</h2>
    <p>O projeto guiado escreve a atenção em numpy, confere o exemplo resolvido desta lição e mede cada peça.</p>

    <h3>As contas do texto, conferidas</h3>
    <p>
      Nos três tokens do exemplo, a função do projeto devolve os pesos ${lista(pesos[0]!, 4)} na primeira linha e as saídas
      (1,2033; 1), (1; 1,3374) e (1,2552; 1,2552), como na conta à mão. Com d = 512, a atenção multi-cabeça tem
      4 × (512² + 512) = 1.050.624 parâmetros, seja qual for o número de cabeças. Com uma cabeça só, ela coincide com a atenção
      comum seguida de W<sub>O</sub>.
    </p>

    <h3>Por que dividir por √d</h3>
    <p>
      Sorteamos 500 consultas, cada uma com 10 chaves, e anotamos o maior peso de cada uma. Como tudo é sorteado, nenhuma
      chave merece preferência. Mesmo assim, com d = 256 e sem a divisão, a vencedora leva em média
      ${porcento(escala.at(-1)!.sem)} do peso. A rede começaria o treino quase certa de uma escolha feita ao acaso, e com pouco
      gradiente para mudar de ideia.
    </p>
    ${figuraPesoMaximo()}

    <h3>A máscara causal</h3>
    <p>
      Com 5 tokens e a máscara, todo peso acima da diagonal é exatamente 0, e as linhas somam 1. Depois, somamos 10 a todos os
      números do último token. As saídas dos quatro primeiros não mudam em nenhuma casa decimal. Sem a máscara, a mesma
      alteração as desloca em até ${formatar(mudancaSemMascara, 1)}. Guarde esse teste: ele denuncia o vazamento do futuro num
      gerador.
    </p>

    <h3>A ordem: sem posição, um saco de tokens</h3>
    <p>
      A tarefa é dizer se uma sequência de 8 valores sobe ou desce. Os valores são sorteados do mesmo jeito nas duas classes,
      então só a ordem as separa. Os tokens passam por uma atenção de pesos sorteados, a média das saídas resume a sequência, e
      só um classificador linear é treinado. São 400 sequências de treino e 400 de teste.
    </p>
    ${tabela(
      [
        'Sequências crescentes contra decrescentes, atenção com pesos fixos + média + classificador linear',
        'Acurácia no teste',
      ],
      [
        ['sem codificação posicional', porcento(acuracia.sem, 1)],
        ['com a codificação posicional do artigo original', forte(porcento(acuracia.com, 1))],
      ],
    )}
    <p>
      Sem posição, é cara ou coroa, e nenhum treino resolveria. Embaralhar os tokens só embaralha as linhas da saída, e a média
      não liga para a ordem das linhas. Uma sequência e o seu reverso viram o mesmo vetor. "O gato comeu o peixe" e "o peixe
      comeu o gato" também.
    </p>
    <p>
      Já os ${porcento(acuracia.com)} dependem do sorteio, porque a atenção não foi treinada. Repetimos com outros
      ${ordemRepetida.sorteios} sorteios de pesos e dados. A posição ajudou em todos, mas a acurácia variou de
      ${porcento(ordemRepetida.com.menor, 1)} a ${porcento(ordemRepetida.com.maior, 1)}, com mediana de
      ${porcento(ordemRepetida.com.mediana)}. Sem posição, a mediana foi de ${porcento(ordemRepetida.sem)}. E somar a posição
      e tirar a média, pulando a atenção, também dá ${porcento(ordemRepetida.semAtencao)}: a posição traz a ordem, e é a atenção
      que a cruza com o conteúdo.
    </p>

    <h3>O custo quadrático</h3>
    <p>
      Imagine um modelo com 32 camadas de 32 cabeças que guarde todas as matrizes de escores para o backward, com 2 bytes por
      número. Com 1.000 tokens, bastam ${emBytes(memoria[0]!.gb)}. Com 32.768, o tamanho de um livro curto, seriam
      ${emBytes(memoria.at(-1)!.gb)}.
    </p>
    ${figuraMemoria()}

    <h3>O bloco e a conta do GPT-2</h3>
    <p>
      O GPT-2 pequeno, de 2019, tem d = 768, 12 blocos, um vocabulário de 50.257 tokens e 1.024 posições, com um vetor
      aprendido para cada uma. Ele usa a pré-norma, e por isso leva mais uma LayerNorm depois do último bloco. Com as peças
      desta lição, dá para contar todos os parâmetros dele:
    </p>
    ${tabela(
      ['Peça (d = 768)', 'Parâmetros'],
      [
        ['atenção multi-cabeça: 4 × (d² + d)', inteiro(gpt2.atencao)],
        ['feed-forward: d → 4d → d, com vieses', inteiro(gpt2.feedForward)],
        ['duas LayerNorms (ganho e viés)', inteiro(gpt2.normas)],
        ['um bloco', inteiro(gpt2.bloco)].map(forte),
        ['12 blocos', inteiro(12 * gpt2.bloco)],
        ['embeddings dos tokens (50.257 × 768) e das posições (1.024 × 768)', inteiro(gpt2.embeddings)],
        ['LayerNorm final', inteiro(gpt2.normaFinal)],
        ['GPT-2 pequeno', inteiro(gpt2.total)].map(forte),
      ],
    )}
    <p>
      A soma bate, até o último dígito, com o modelo publicado. A atenção leva a fama, mas o feed-forward tem o dobro dos
      parâmetros dela. Quase um terço do modelo é a tabela de embeddings. A camada de saída reaproveita essa tabela e, por isso,
      não aparece na conta.
    </p>
    <p>
      O projeto também zera todos os pesos de um bloco. A entrada o atravessa assim mesmo, apenas normalizada, pelas conexões
      residuais. Um bloco que ainda não aprendeu nada não corta o caminho dos outros.
    </p>

    <h3>A atenção, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. A ordem dos tokens importa?', 'Use codificação posicional: senoidal, aprendida ou rotativa.'],
        ['2. O modelo gera um token de cada vez?', 'Só decoder, com máscara causal.'],
        ['3. A tarefa é entender um texto inteiro?', 'Só encoder, sem máscara causal.'],
        [
          '4. A sequência é longa, de milhares de tokens?',
          'Atenção eficiente, janelas ou um modelo de espaço de estados.',
        ],
        ['5. Os pesos saturam, ou o treino fica instável?', 'Confira a divisão por √d e use a pré-norma.'],
        ['6. Há poucos dados?', 'Parta de um modelo pré-treinado e faça o fine-tuning.'],
        [
          '7. Quer saber onde estão os parâmetros?',
          'No feed-forward (cerca de 2/3 de cada bloco) e nos embeddings.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Texto, código, áudio, imagens e misturas deles</strong>, quando há muitos dados e hardware. Quase sempre se
        parte de um modelo pré-treinado (BERT, GPT, T5, ViT) e se continua o treino nos dados da tarefa: é o
        <a href="#/ia-generativa/fine-tuning/teoria">fine-tuning</a>, ou ajuste fino.
      </li>
      <li>
        <strong>A família segue a tarefa.</strong> Para entender, só encoder. Para gerar, só decoder. Para traduzir ou resumir,
        encoder-decoder, ou um decoder treinado para seguir instruções.
      </li>
      <li>
        <strong>Sequências muito longas pedem cuidado.</strong> Na atenção comum, tempo e memória crescem com n². Use janelas
        ou atenção eficiente. Para um fluxo que nunca termina, considere uma rede recorrente ou um modelo de espaço de estados.
      </li>
      <li>
        <strong>Tabelas pequenas e séries curtas</strong> costumam ir melhor com modelos mais simples, como a regressão ou o
        gradient boosting. Comece por eles.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>No treino, processa todas as posições em paralelo.</li>
          <li>Liga dois tokens distantes num passo só.</li>
          <li>Continua melhorando com mais dados e mais computação.</li>
          <li>Os pesos de atenção deixam inspecionar para onde o modelo olhou.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>O custo cresce com o quadrado do comprimento da sequência.</li>
          <li>Treinar do zero pede muitos dados e muita computação.</li>
          <li>Sem codificação posicional nem máscara causal, a atenção não tem noção de ordem.</li>
          <li>Os pesos de atenção não são uma explicação completa: a resposta depende também dos valores e das outras camadas.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>Três tokens, nesta ordem: "gato", "comeu" e "peixe", com d = 2. Os vetores já passaram por Wq, Wk e Wv:</p>
    <div class="formula">
      Q1 = (1; 0), K1 = (1; 0), V1 = (1; 0)<br>Q2 = (0; 2), K2 = (0; 1), V2 = (0; 1)<br>Q3 = (1; 1), K3 = (1; 1), V3 = (2; 2)
    </div>
    <ol>
      <li>
        <strong>Escores.</strong> A consulta de "comeu" com a chave de "peixe" dá 0 × 1 + 2 × 1 = 2. Com os nove pares, as
        linhas de Q × Kᵀ são (1; 0; 1), (0; 2; 2) e (1; 1; 2).
      </li>
      <li>
        <strong>Escala.</strong> Divididas por √2 = 1,4142, elas viram (0,7071; 0; 0,7071), (0; 1,4142; 1,4142) e (0,7071;
        0,7071; 1,4142).
      </li>
      <li>
        <strong>Pesos.</strong> Bastam três exponenciais: e⁰ = 1, e<sup>0,7071</sup> = 2,0281 e e<sup>1,4142</sup> = 4,1133.
        Divida cada uma pela soma da sua linha:
        <ul>
          <li>gato: 2,0281 + 1 + 2,0281 = 5,0562, e os pesos são ${vetor(pesos[0]!, 4)};</li>
          <li>comeu: 1 + 4,1133 + 4,1133 = 9,2266, e os pesos são ${vetor(pesos[1]!, 4)};</li>
          <li>peixe: 2,0281 + 2,0281 + 4,1133 = 8,1695, e os pesos são ${vetor(pesos[2]!, 4)}.</li>
        </ul>
      </li>
      <li>
        <strong>Mistura.</strong> A saída de "gato" é 0,4011 × (1; 0) + 0,1978 × (0; 1) + 0,4011 × (2; 2) =
        <strong>${vetor(saidas[0]!, 4)}</strong>. Do mesmo jeito, a de "comeu" é <strong>${vetor(saidas[1]!, 4)}</strong>, e a de
        "peixe", <strong>${vetor(saidas[2]!, 4)}</strong>.
      </li>
    </ol>
    <p>Se você refizer as contas à mão, o arredondamento pode mexer na última casa.</p>
    ${figuraExemplo()}
    <p>Em numpy, a conta toda cabe em poucas linhas:</p>
    ${codigo(NO_NUMPY)}
    <p>
      <strong>Com a máscara causal</strong>, "gato" só vê a si mesmo: os pesos são (1; 0; 0), e a saída é o próprio V1, (1; 0).
      "comeu" fica com os escores 0 e 1,4142. As exponenciais, 1 e 4,1133, somam 5,1133 e dão os pesos
      ${formatar(causal.pesos[1]![0], 4)} e ${formatar(causal.pesos[1]![1], 4)}. A saída é ${vetor(causal.saidas[1]!, 4)}.
      "peixe" não tinha futuro para esconder e continua em ${vetor(causal.saidas[2]!, 4)}.
    </p>
    <p>
      <strong>E a codificação posicional?</strong> Tome a posição 1, com d = 4. O par i = 0 divide por 10000⁰ = 1 e dá sen 1 e
      cos 1, em radianos. O par i = 1 divide por 10000<sup>2÷4</sup> = 100 e dá sen 0,01 e cos 0,01. O vetor é (0,8415; 0,5403;
      0,0100; 0,99995). Cada par é um ponteiro de relógio: os primeiros giram depressa e distinguem posições vizinhas; os
      últimos giram devagar e distinguem as distantes.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Na prática, usa-se a camada pronta, <code>nn.MultiheadAttention</code>, ou o bloco pronto,
      <code>nn.TransformerEncoderLayer</code>. Mais comum ainda é baixar um Transformer pré-treinado de um repositório público
      de modelos. <strong>O PyTorch e o TensorFlow não rodam nos exercícios deste app</strong>; neles, você refaz a mesma conta
      em numpy.
    </p>
    ${codigo(NO_PYTORCH)}
    <p>Três enganos podem passar sem nenhuma mensagem de erro:</p>
    <ul>
      <li>
        Sem <code>batch_first=True</code>, essas camadas esperam o formato (tokens, lote, d). A atenção acaba misturando frases
        diferentes, e não os tokens de uma frase.
      </li>
      <li>
        Na máscara booleana de <code>nn.MultiheadAttention</code>, <code>True</code> quer dizer "proibido". Na de
        <code>scaled_dot_product_attention</code>, quer dizer "permitido". Para a máscara causal, prefira
        <code>is_causal=True</code> nessa função.
      </li>
      <li>Nenhuma das duas camadas soma a codificação posicional. Isso fica com você, antes do primeiro bloco.</li>
    </ul>

    <h2>Ligação com Como funciona um LLM</h2>
    <p>
      A lição <a href="#/ia-generativa/como-funciona-llm/teoria">Como um LLM funciona</a>, na área de IA generativa,
      descreve um grande modelo de linguagem (LLM) por fora: tokens,
      previsão do próximo token, janela de contexto, custo por token. Esta mostrou o lado de dentro. As duas se encontram em
      três pontos:
    </p>
    <ul>
      <li>
        <strong>As camadas</strong> de que ela fala são estes blocos, empilhados. Um modelo de chat é só decoder, com a máscara
        causal que você acabou de calcular.
      </li>
      <li>
        <strong>A janela de contexto</strong> existe, em boa parte, por causa dos n² escores. E a máscara permite uma economia:
        como o passado não vê o futuro, o K e o V dos tokens já lidos nunca mudam. O modelo os guarda no
        <strong>cache de chaves e valores</strong> (<em>KV cache</em>) e, a cada token novo, calcula só uma linha de escores por
        cabeça.
      </li>
      <li>
        <strong>Os vetores</strong> são assunto da lição
        <a href="#/ia-generativa/embeddings/teoria">Embeddings e similaridade</a>. A palavra "banco" entra na rede sempre
        com o mesmo vetor e sai dos blocos com um que depende da frase: uma representação contextual. É dessas saídas, em geral
        pela média, que um modelo só encoder tira o embedding de uma frase inteira.
      </li>
    </ul>
    <p>Tokenização, amostragem, alucinação e custo ficam para lá.</p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>O modelo inteiro, em código:</strong> <em>The Annotated Transformer</em>, na lista de leituras, implementa o
        artigo de 2017 linha por linha. Depois do projeto guiado, você reconhece quase todas as peças.
      </li>
      <li>
        <strong>A mesma atenção, com menos memória:</strong> o artigo da FlashAttention, de Dao e colegas, faz a conta em
        blocos. O resultado é exato, e a memória passa a crescer com n. O número de operações continua quadrático.
      </li>
      <li>
        <strong>Para ver as matrizes:</strong> o vídeo do 3Blue1Brown e o artigo ilustrado de Jay Alammar desenham consulta,
        chave e valor, passo a passo.
      </li>
    </ul>
  `;
}
