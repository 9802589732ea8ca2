/*
 * Builds the theory page of the lesson as one HTML string. A long template is filled with prose,
 * formulas, tables, figures and a Python listing, while two small helpers turn numbers into table
 * cells. Measured results come from two places, the medidas exported by the guided project and the
 * repetition and border results in dados, and formatar, p1 and porcento turn them into text.
 * Nothing is stored in this module between calls, and no arguments are taken. Much of the prose
 * around the measured values states conclusions about them as fixed text, so data and wording must
 * change together.
 */
import { formatar, p1, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/cnn';
import { naBeirada, repeticoes } from './dados';
import {
  figuraConvolucao,
  figuraDisputa,
  figuraFiltro,
  figuraParametros,
  figuraPooling,
  figuraResidual,
} from './figuras';

/**
 * Turns a pair into text, so [3, 8] would read "3 de 8". The count of equal values comes first and
 * the total second; swapping them still compiles, because both are numbers. It is handed straight
 * to map over acesos.comPooling, which works because the function takes a single parameter and
 * ignores the index that map also passes. The readonly tuple type accepts fixed as well as mutable
 * pairs. No division takes place, so a total of zero would simply be printed.
 */
const deQuantos = ([iguais, total]: readonly [number, number]) => `${iguais} de ${total}`;

/** Uma linha da tabela de tamanhos, com a conta à vista. */
function tamanho(n: number, k: number, p: number, s: number): string[] {
  // Counts the moves left after the first placement: the padded side is n + 2p, the filter already
  // covers k of it, and the remainder is divided by the stride. The quotient stays fractional here
  // because the cells below show it exactly as well as rounded down. For 224, 7, 3, 2 it is (224 +
  // 6 − 7) / 2 = 111.5; for 28, 5, 0, 1 it is 23. No argument is checked: s must not be zero, and
  // a filter wider than the padded input gives a negative count, as 3, 5, 0, 1 would give −2.
  const passos = (n + 2 * p - k) / s;
  // Rounding down drops a move that would push the filter past the edge, and adding 1 counts the
  // starting position. With 7, 3, 0, 2 there are 2 moves and 3 positions, starting at pixels 0, 2
  // and 4. With 224, 7, 3, 2 the 111.5 becomes 111 and the side 112: the last window starts at 222
  // of the 230 padded pixels and ends at 228, so the final one is never covered. Without the 1,
  // the 5, 3, 0, 1 row would report 2 instead of 3.
  const lado = Math.floor(passos) + 1;
  // The six cells must follow the header order used in teoria(): n, k, p, s, Conta, Saída. The
  // floor brackets appear only when they change something, so 5, 3, 0, 1 shows "2 + 1", while 224,
  // 7, 3, 2 shows 111.5 inside the brackets, as written by formatar. The "same" label depends only
  // on the output side being equal to n, as in 5, 3, 1, 1, where 4 + 1 = 5. Number.isInteger is
  // reliable here because an exact quotient of small integers carries no rounding error. The last
  // cell contains markup, so it cannot be treated as plain text.
  return [
    ...[n, k, p, s].map(String),
    `${Number.isInteger(passos) ? passos : `⌊${formatar(passos, 1)}⌋`} + 1`,
    `<strong>${lado}</strong>${lado === n ? ' ("same")' : ''}`,
  ];
}

/**
 * Every call runs all the figure, table and formatting helpers again and returns a new string; an
 * exception in one of them surfaces wherever the property topico.teoria is being read. The order
 * of the sections carries meaning. The measured part says the formula holds in the five rows of
 * the size table, so adding or removing a tamanho call makes that sentence wrong. The worked
 * example returns to the first figure and its 5 × 5 image, and the ending expects the reading list
 * to be displayed right after this text.
 */
export function teoria(): string {
  // Takes out the groups used repeatedly below; parametros and igualDepoisDoPooling are still read
  // through medidas. The first four hold one result for the CNN and one for the MLP, under cnn and
  // mlp. acesos.comPooling holds pairs for deQuantos, the first for a shift of 1 pixel and the
  // second for 2. It is spread into a table row, as igualDepoisDoPooling is, so each needs exactly
  // two entries to fit the "1 pixel" and "2 pixels" headers; a third would make the row longer
  // than its header. The prose also reads entry 0 of both, always as the 1 pixel case.
  const { treino, teste, deslocado, poucos, acesos } = medidas;

  // Interpolated values sit beside typed claims that do not follow them: "sim" and "não" in the
  // shift table, the 20 repetitions, the CNN winning them all, the 99% near the border. Recheck
  // these when medidas or dados change. The map rows 0 0 −1, −1 −4 1 and 1 −2 −2 recur in the
  // worked example and must match it. The Python listing is a nested template literal, so a
  // backtick or a dollar sign followed by a brace would break it. Its freezing loop precedes the
  // new final layer on purpose: reversed, that layer would be frozen too and nothing could train.
  return html`
    <h2>O que é</h2>
    <p>
      Para achar uma rachadura na foto de uma parede, você passa os olhos pela imagem procurando sempre a mesma coisa: um risco
      escuro e fino. Não precisa de um jeito de olhar para o canto de cima e de outro para o canto de baixo.
    </p>
    <p>
      A <strong>rede convolucional</strong> (CNN) faz isso. É uma rede neural para dados em grade, sobretudo imagens. Em vez de
      ligar cada pixel a cada neurônio, ela desliza pela imagem pequenos <strong>filtros</strong>, de 3 × 3 pesos, por exemplo.
      Em cada posição, multiplica e soma. O resultado é um <strong>mapa de features</strong>, que diz onde um padrão aparece:
      uma borda, uma textura, um risco.
    </p>
    <p class="destaque">
      📚 Esta lição apresenta as peças. Mais adiante, a área de visão computacional vai usá-las em detecção de objetos,
      segmentação e aumento de dados. Se as redes neurais ainda não estão firmes, passe antes por
      <a href="#/ml/redes-neurais/teoria">Redes Neurais (introdução)</a>, em machine learning, e por
      <a href="#/deep-learning/pytorch-essencial/teoria">PyTorch essencial</a>.
    </p>

    <h2>Intuição</h2>
    <h3>Por que não usar um MLP em imagens?</h3>
    <p>
      Um <a href="#/deep-learning/do-mlp-ao-deep/teoria">MLP</a> recebe um vetor. Para lhe dar uma imagem, é preciso achatá-la,
      pondo uma linha de pixels depois da outra. Isso traz três problemas:
    </p>
    <ul>
      <li>
        <strong>Pesos demais.</strong> Uma imagem de 28 × 28 já são 784 entradas. Uma foto colorida de 224 × 224 × 3 tem 150.528
        valores, e uma única camada densa de 1.000 neurônios teria 150 milhões de pesos.
      </li>
      <li>
        <strong>A vizinhança se perde.</strong> O vetor não sabe que o pixel (3, 4) fica ao lado do (3, 5). Embaralhe os pixels
        de todas as imagens do mesmo jeito, e o MLP aprende tão bem quanto antes.
      </li>
      <li>
        <strong>O que se aprende num lugar não vale em outro.</strong> O mesmo gato, em dois cantos da foto, são duas entradas
        sem nada em comum. Cada uma passa por outros pesos.
      </li>
    </ul>
    <p>
      A convolução responde aos três com duas ideias. <strong>Conexões locais:</strong> cada saída olha só para um pedacinho da
      imagem. <strong>Compartilhamento de pesos:</strong> todos os pedacinhos são olhados com os mesmos pesos.
    </p>

    <h3>A convolução 2D, na prática</h3>
    <p>
      Ponha o filtro 3 × 3 sobre uma janela 3 × 3 da imagem. Multiplique cada peso pelo pixel que ficou embaixo dele e some os
      nove produtos. Esse é um número do mapa. Ande um pixel e repita. (Na matemática, isso se chama correlação cruzada: a
      convolução viraria o filtro antes. Como os pesos são aprendidos, tanto faz, e o nome ficou.)
    </p>
    ${figuraConvolucao()}
    <p>
      Com 1 0 −1 em cada linha, o filtro calcula "esquerda menos direita". Numa região uniforme, dá zero. Onde a imagem passa do
      claro ao escuro, da esquerda para a direita, dá um valor alto; do escuro ao claro, um valor bem negativo. No laboratório,
      escolha o filtro <em>Personalizado</em>, que já vem com esses números. Depois, troque-o pelo de desfoque e veja o mapa mudar.
    </p>
    <p>
      Esses nove números foram escolhidos à mão. Numa CNN, eles são pesos como quaisquer outros: começam sorteados e são
      aprendidos por <a href="#/deep-learning/backpropagation/teoria">backpropagation</a>. Depois de cada convolução (conv, para
      encurtar) vem uma ativação, em geral a ReLU. As primeiras camadas costumam aprender bordas, cantos e texturas. As mais
      fundas combinam isso em partes de objetos.
    </p>

    <h3>Padding e stride: o tamanho do mapa</h3>
    <p>
      A imagem 5 × 5 virou um mapa 3 × 3, porque o filtro não pode sair dela. Com mais uma camada, sobraria um número só. Duas
      escolhas controlam esse tamanho:
    </p>
    <ul>
      <li>
        O <strong>padding</strong> p é uma moldura de p zeros em volta da imagem. Com ela, o filtro pode se centrar nos pixels da
        beirada, e o mapa não encolhe.
      </li>
      <li>
        O <strong>stride</strong> s é quantos pixels o filtro anda de cada vez. Com s = 2, o lado do mapa cai mais ou menos à
        metade.
      </li>
    </ul>
    <div class="formula">lado da saída = ⌊(n + 2p − k) / s⌋ + 1</div>
    <p>
      Aqui, n é o lado da entrada, e k, o do filtro. Depois da primeira parada, sobram n + 2p − k pixels para andar. Dividir por
      s dá o número de passos, e ⌊ ⌋ arredonda para baixo, porque um passo incompleto não conta. O + 1 é a primeira parada.
    </p>
    ${tabela(
      ['n', 'k', 'p', 's', 'Conta', 'Saída'],
      [
        tamanho(5, 3, 0, 1),
        tamanho(5, 3, 1, 1),
        tamanho(7, 3, 0, 2),
        tamanho(28, 5, 0, 1),
        tamanho(224, 7, 3, 2),
      ],
    )}
    <p>
      Para guardar: com k ímpar, p = (k − 1)/2 e s = 1 mantêm o tamanho. É o padding "same": p = 1 para um filtro 3 × 3, p = 2
      para um 5 × 5.
    </p>

    <h3>Pooling: resumir e encolher</h3>
    <p>
      Muitas vezes basta saber que há uma borda por ali, e o pixel exato não importa. O <strong>max pooling</strong> 2 × 2 divide
      o mapa em blocos 2 × 2, sem sobreposição (stride 2), e guarda o maior valor de cada um.
    </p>
    ${figuraPooling()}
    <p>
      Não há pesos para aprender. Cada lado cai à metade, e as camadas seguintes têm um quarto das posições para calcular. Vem
      junto alguma tolerância a pequenos deslocamentos: se a resposta a uma borda anda um pixel e continua no mesmo bloco, o
      máximo é o mesmo. No extremo, o bloco é o mapa inteiro, que vira um único número. É o <strong>pooling global</strong>, pelo
      máximo ou pela média.
    </p>

    <h3>Canais, mapas de features e contagem de parâmetros</h3>
    <p>
      Uma imagem colorida tem 3 <strong>canais</strong>: vermelho, verde e azul (RGB). O filtro tem sempre a profundidade da
      entrada. Sobre RGB, um filtro "3 × 3" é um bloco 3 × 3 × 3, de 27 pesos. Os 27 produtos entram na mesma soma, e sai
      <em>um</em> mapa.
    </p>
    <p>
      Um filtro procura um padrão, então a camada tem vários. Com C<sub>out</sub> filtros, saem C<sub>out</sub> mapas, que são os
      canais de entrada, C<sub>in</sub>, da camada seguinte. Cada filtro tem ainda um viés:
    </p>
    <div class="formula">parâmetros = k × k × C<sub>in</sub> × C<sub>out</sub> + C<sub>out</sub></div>
    <ul>
      <li>Conv 3 × 3, 1 canal de entrada, 8 filtros: 72 + 8 = <strong>80</strong>.</li>
      <li>Conv 3 × 3, RGB, 16 filtros: 432 + 16 = <strong>448</strong>.</li>
      <li>
        Conv 7 × 7, RGB, 64 filtros: 9.408 + 64 = <strong>9.472</strong>. É o formato da primeira camada da ResNet. Lá, os 64
        vieses são dispensados, porque a <a href="#/deep-learning/treinamento/teoria">normalização de lote</a> (BatchNorm) que vem
        em seguida já tem os seus.
      </li>
    </ul>

    <h3>Por que a CNN usa tão menos parâmetros que o MLP</h3>
    <p>
      O tamanho da imagem não aparece nessa fórmula. Numa imagem 28 × 28, uma camada densa de 128 neurônios tem
      784 × 128 = 100.352 pesos, mais 128 vieses. Uma conv 3 × 3 com 8 filtros tem 80 parâmetros, cerca de 1.250 vezes menos. E
      entrega mais números: com padding 1, são 8 mapas de 28 × 28. O motivo é o compartilhamento: os mesmos 9 pesos trabalham nas
      784 posições.
    </p>
    ${figuraParametros()}
    <p>
      O compartilhamento tem outro efeito. Se o objeto anda na imagem, a resposta a ele anda junto no mapa. Isso se chama
      <strong>equivariância</strong> à translação. Não é o mesmo que <strong>invariância</strong>, que é a saída não mudar. Dizer
      "gato" onde quer que o gato esteja fica por conta do pooling e das camadas finais.
    </p>

    <h3>Arquiteturas clássicas em uma linha</h3>
    <p>
      A receita comum alterna convs e reduções de tamanho. Os mapas ficam menores e mais numerosos, até que uma camada densa dá
      as classes.
    </p>
    <ul>
      <li><strong>LeNet</strong> (1998): duas convs, pooling e camadas densas, para ler dígitos escritos à mão.</li>
      <li>
        <strong>AlexNet</strong> (2012): mais funda, com ReLU, <a href="#/deep-learning/regularizacao/teoria">dropout</a> e
        treino em GPU. Venceu a competição ImageNet, de mais de um milhão de fotos em mil classes.
      </li>
      <li><strong>VGG</strong> (2014): só filtros 3 × 3, empilhados. Muito regular e pesada em parâmetros.</li>
      <li>
        <strong>ResNet</strong> (2015): conexões residuais, em que a saída do bloco é F(x) + x. Sem elas, a rede mais
        funda errava mais que a mais rasa, até no treino. Com elas, a de 152 camadas foi a melhor.
      </li>
      <li><strong>EfficientNet</strong> (2019): profundidade, largura e resolução aumentadas juntas.</li>
    </ul>
    ${figuraResidual()}
    <p>
      A derivada de F(x) + x é a de F mais 1. Mesmo que a de F seja minúscula, o 1 leva o gradiente até as primeiras camadas. O
      mesmo atalho volta nos <a href="#/deep-learning/atencao-transformers/teoria">Transformers</a>.
    </p>

    <h3>Transfer learning</h3>
    <p>
      Treinar do zero uma rede dessas, para fotos variadas, pede centenas de milhares ou milhões de imagens. Você tem 500. Mas
      bordas e texturas são as mesmas em quase toda foto, e uma rede <strong>pré-treinada</strong>, na ImageNet por exemplo, já
      as conhece. <strong>Transfer learning</strong>, ou transferência de aprendizado, é partir dela,
      trocando a última camada por uma com as suas classes. Há duas
      estratégias:
    </p>
    <ul>
      <li>
        <strong>Congelar:</strong> os pesos pré-treinados ficam travados, e só a camada nova treina. A rede vira um extrator de
        features. É rápido e funciona com poucas imagens.
      </li>
      <li>
        <strong>Fine-tuning:</strong> depois disso, destrave as últimas camadas, ou todas, e continue com uma taxa de aprendizado
        bem pequena, para ajustar o que a rede sabe sem apagá-lo.
      </li>
    </ul>

    <h2>Fórmula</h2>
    <p>A convolução de um canal, com stride 1. Os índices u e v vão de 0 a k − 1, e b é o viés:</p>
    <div class="formula">
      saída(i, j) =<br>Σ<sub>u</sub> Σ<sub>v</sub> janela(i + u, j + v)<br>× filtro(u, v) + b
    </div>
    <p>
      Aqui, janela(i + u, j + v) é o pixel da entrada que fica sob o peso (u, v). Com vários canais, some também sobre eles. Com
      stride s, a janela começa em (i·s, j·s). O tamanho do mapa e o da camada são:
    </p>
    <div class="formula">lado da saída = ⌊(n + 2p − k) / s⌋ + 1</div>
    <div class="formula">parâmetros da conv =<br>k × k × C<sub>in</sub> × C<sub>out</sub> + C<sub>out</sub></div>
    <p>O max pooling 2 × 2 age em cada canal separadamente:</p>
    <div class="formula">saída(i, j) = máximo do bloco 2 × 2<br>que começa em (2i, 2j)</div>

    <h2>O que a convolução ganha do MLP, medido</h2>
    <p>
      No projeto guiado, você escreve a convolução 2D em numpy e confere as contas deste artigo. No fim, duas redes disputam quem
      distingue melhor uma cruz (+) de um xis (×). Os padrões têm 3 × 3 pixels e ficam em algum lugar de uma imagem 10 × 10, com
      ruído normal de desvio padrão 0,2.
    </p>
    <p>
      A CNN tem uma conv 3 × 3 com 8 filtros, ReLU, o máximo global de cada mapa e uma camada linear:
      ${medidas.parametros.cnn} parâmetros. O MLP leva a imagem achatada a 32 neurônios ocultos:
      ${formatar(medidas.parametros.mlp, 0)} parâmetros. Os dois treinam com
      <a href="#/deep-learning/treinamento/teoria">Adam</a> por 150 épocas.
    </p>

    <h3>As contas do texto, conferidas</h3>
    <p>
      Com a imagem 5 × 5 e o filtro de borda vertical, a convolução do projeto devolve exatamente o mapa da figura, de linhas
      0 0 −1, −1 −4 1 e 1 −2 −2. O lado da saída bate com a fórmula nas cinco linhas da tabela, inclusive de 224 para 112.
    </p>
    <p>
      Sobre um quadrado claro de 8 × 8, numa imagem escura de 16 × 16, o mesmo filtro só responde nas colunas das duas bordas
      laterais. Dá −3 na borda que tem o claro à direita e +3 na outra. Dentro do quadrado e no fundo, dá 0: o filtro não mede
      claridade, mede mudança.
    </p>

    <h3>O mapa anda junto; o pooling esquece</h3>
    <p>Passamos uma cruz, sem ruído, por quatro filtros sorteados e uma ReLU. Depois a empurramos para a direita:</p>
    ${tabela(
      ['A cruz andou', '1 pixel', '2 pixels'],
      [
        ['O mapa é o de antes, deslocado do mesmo tanto?', 'sim', 'sim'],
        [
          'Valores iguais depois do max pooling 2 × 2',
          ...medidas.igualDepoisDoPooling.map((f) => porcento(f)),
        ],
        ['O mesmo, sem contar o fundo', ...acesos.comPooling.map(deQuantos)],
        ['O máximo global de algum mapa mudou?', 'não', 'não'],
      ],
    )}
    <p>
      A convolução é <strong>equivariante</strong>: com stride 1 e longe das beiradas, o mapa anda exatamente o que a entrada
      andou.
    </p>
    <p>
      O pooling 2 × 2 tolera só parte do deslocamento, e menos do que os ${porcento(medidas.igualDepoisDoPooling[0])} sugerem.
      Quase tudo ali é fundo, zero antes e depois. Fora do fundo, ${deQuantos(acesos.comPooling[0])} valores resistem a 1 pixel;
      sem o pooling, nenhum resistiria. Com 2 pixels, a cruz anda um bloco inteiro, e a tolerância acaba.
    </p>
    <p>
      Já o máximo global é <strong>invariante</strong>. Ele diz que o padrão apareceu e esquece onde. É isso que deixa a CNN do
      projeto reconhecê-lo em qualquer lugar.
    </p>

    <h3>O campo receptivo</h3>
    <p>
      Um valor do primeiro mapa depende de 3 × 3 pixels. Um do segundo depende de 3 × 3 valores do primeiro, que juntos cobrem
      5 × 5 pixels. O pedaço da imagem que um valor enxerga é o seu <strong>campo receptivo</strong>. Para medi-lo, acendemos um
      único pixel e contamos até onde ele chega.
    </p>
    ${tabela(
      ['Camadas', 'Lado do campo', 'Medido'],
      [
        ...[1, 2, 3, 5].map((L) => [
          `${L} ${L === 1 ? 'conv' : 'convs'} 3 × 3`,
          `${2 * L + 1}`,
          `${2 * L + 1}`,
        ]),
        ['conv 3, pool 2, conv 3, pool 2, conv 3', '18', '—'],
      ],
    )}
    <p>
      Cada conv 3 × 3 alarga o campo em 2 pixels. Um pooling de stride 2 dobra o que cada camada seguinte acrescenta, porque os
      vizinhos no mapa passam a estar duas vezes mais longe na imagem. Daí o 18: 1 + 2 + 1 + 4 + 2 + 8. Para ver a imagem
      inteira, a rede precisa de profundidade ou de pooling.
    </p>
    <p>
      Duas convs 3 × 3 enxergam o mesmo que uma 5 × 5. Gastam 18 pesos, em vez de 25, por par de canais, e ainda ganham uma ReLU
      no meio. Foi a escolha da VGG.
    </p>

    <h3>Os parâmetros do compartilhamento</h3>
    <p>
      O projeto conta pesos e vieses. A conv 3 × 3 de 1 para 8 canais tem 80. A camada densa de 784 para 128 tem 100.480, ou
      1.256 vezes mais. Uma densa de 1.000 neurônios sobre uma foto 224 × 224 × 3 teria 150.529.000. A conv economiza porque os 9
      pesos de cada filtro são os mesmos em todas as posições. Falta ver se tão poucos bastam.
    </p>

    <h3>CNN contra MLP</h3>
    <p>
      As redes treinam com 600 imagens em que o padrão fica à esquerda: começa na coluna 0, 1 ou 2. O primeiro teste usa imagens
      novas da mesma região. O segundo leva o padrão para a direita. No terceiro, ele aparece em qualquer coluna, e as redes
      treinam do zero com só 20 imagens.
    </p>
    ${figuraDisputa()}
    ${tabela(
      [
        'Acurácia',
        `CNN (${medidas.parametros.cnn} parâmetros)`,
        `MLP (${formatar(medidas.parametros.mlp, 0)} parâmetros)`,
      ],
      [
        ['Treino: 600 imagens, padrão nas colunas 0 a 2', porcento(treino.cnn), porcento(treino.mlp)],
        ['Teste na mesma região', `<strong>${porcento(teste.cnn)}</strong>`, p1(teste.mlp)],
        ['Teste com o padrão nas colunas 5 a 7', `<strong>${p1(deslocado.cnn)}</strong>`, p1(deslocado.mlp)],
        ['Treino com só 20 imagens, teste em 400', `<strong>${p1(poucos.cnn)}</strong>`, p1(poucos.mlp)],
      ],
    )}
    <p>
      As duas redes acertam o treino inteiro, mas aprenderam coisas diferentes. A CNN aprendeu um detector que serve em qualquer
      posição. O MLP aprendeu pesos presos aos pixels em que viu o padrão; nas outras colunas, só tinha visto ruído. Pelo mesmo
      motivo, a CNN precisa de menos dados: o que uma imagem ensina ao filtro vale para todas as posições de uma vez.
    </p>
    <p>
      Não foi sorte. Repetimos a disputa 20 vezes, com outras imagens e outros pesos iniciais, e a CNN venceu todas, nos três
      cenários. Em média, fez ${p1(repeticoes.teste.cnn)} contra ${p1(repeticoes.teste.mlp)} na mesma região,
      ${p1(repeticoes.deslocado.cnn)} contra ${p1(repeticoes.deslocado.mlp)} nas colunas novas e ${p1(repeticoes.poucos.cnn)}
      contra ${p1(repeticoes.poucos.mlp)} com 20 imagens. Mesmo treinado com 600 imagens espalhadas por todas as colunas, o MLP
      fica em ${p1(repeticoes.espalhado.mlp)}: tem de aprender cada posição à parte.
    </p>
    <p>
      Duas ressalvas. A invariância pode falhar na beirada. Com o padrão encostado à direita, parte das janelas em volta dele
      deixa de existir, e a CNN do projeto cai de mais de 99% para ${porcento(naBeirada.projeto)}. O tamanho da queda depende do
      treino: ${naBeirada.ilesas} das 20 repetições seguem acima de 99%, e a pior cai para ${porcento(naBeirada.pior)}.
    </p>
    <p>
      E a tarefa foi feita sob medida, com um padrão pequeno cuja posição não importa. A CNN vence porque traz essa suposição
      embutida, e aqui ela é verdadeira.
    </p>

    <h3>O filtro aprendido</h3>
    <p>
      Que filtro separa um xis de uma cruz? Um que some os pixels que só o xis acende, os cantos, e desconte os que só a cruz
      acende, os lados. Compare com o que a rede achou. O cosseno mede a semelhança: vale 1 se os dois têm o mesmo desenho, a
      menos da escala.
    </p>
    ${figuraFiltro()}
    <p>
      Nem todo treino dá um filtro tão fácil de ler. O cosseno passou de 0,8 em ${repeticoes.filtrosParecidos} das 20
      repetições. Nas outras, o filtro que mais vota no xis reconhece só um pedaço dele, fora do centro da janela. A rede acerta
      do mesmo jeito.
    </p>

    <h3>A CNN, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        [
          '1. Os dados formam uma grade em que a vizinhança importa (imagem, espectrograma, série)?',
          'Use convolução. Num vetor de features tabulares, não: a ordem das colunas é arbitrária.',
        ],
        ['2. O padrão pode aparecer em qualquer lugar?', 'Conv com pooling, ou um máximo global no fim.'],
        [
          '3. A posição faz parte da resposta (onde está o tumor)?',
          'Evite o máximo global e conserve o mapa espacial.',
        ],
        ['4. O campo receptivo da última camada é menor que o objeto?', 'Mais camadas, stride ou pooling.'],
        [
          '5. Há poucas imagens rotuladas?',
          'Transfer learning de uma rede pré-treinada e <a href="#/deep-learning/regularizacao/teoria">aumento de dados</a>.',
        ],
        [
          '6. Os objetos aparecem girados ou em outros tamanhos?',
          'A convolução não cobre isso. Aumente os dados com rotações e mudanças de escala.',
        ],
        [
          '7. A rede tem parâmetros demais?',
          'Em geral, eles estão na camada densa que recebe os mapas achatados. Troque o achatamento por um pooling global.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Imagens:</strong> classificação, detecção de objetos, segmentação, inspeção visual de peças, leitura de
        documentos.
      </li>
      <li>
        <strong>Outras grades e sequências com padrões locais:</strong> espectrogramas de áudio, sinais de sensores, séries
        temporais. Numa série, o filtro desliza só no tempo: é a convolução 1D.
      </li>
      <li><strong>Poucas imagens:</strong> parta de uma CNN pré-treinada.</li>
      <li>
        <strong>Pouco poder de cálculo:</strong> os Transformers de visão são comuns hoje, mas as CNNs continuam fortes e
        baratas, sobretudo em celulares e outros aparelhos pequenos.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Poucos parâmetros, graças ao compartilhamento de pesos.</li>
          <li>Aproveita a vizinhança entre os pixels.</li>
          <li>Detecta o padrão em qualquer posição.</li>
          <li>Há muitos modelos pré-treinados, prontos para transfer learning.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Em fotos de verdade, pede muitos dados ou transfer learning.</li>
          <li>Cada filtro vê pouco: o contexto da imagem inteira exige muitas camadas.</li>
          <li>Não é invariante a rotação nem a escala, que só se aprendem com exemplos ou aumento de dados.</li>
          <li>Treinar uma rede grande do zero é pesado, e pede GPU.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Volte à primeira figura: a imagem 5 × 5 e o filtro de borda vertical, com p = 0 e s = 1. O lado da saída é
      ⌊(5 + 0 − 3)/1⌋ + 1 = 3, então há 9 posições para calcular.
    </p>
    <div class="formula">cada saída = a soma dos 9 produtos<br>de janela × filtro</div>
    <ol>
      <li>
        <strong>A janela.</strong> A posição do meio do mapa (segunda linha, segunda coluna) vem da janela central, de linhas
        1 3 1, 1 0 2 e 0 1 3.
      </li>
      <li><strong>Linha 1:</strong> 1×1 + 3×0 + 1×(−1) = 1 + 0 − 1 = 0.</li>
      <li><strong>Linha 2:</strong> 1×1 + 0×0 + 2×(−1) = 1 + 0 − 2 = −1.</li>
      <li><strong>Linha 3:</strong> 0×1 + 1×0 + 3×(−1) = 0 + 0 − 3 = −3.</li>
      <li>
        <strong>A soma:</strong> 0 − 1 − 3 = <strong>−4</strong>, o centro do mapa. É negativo porque a direita da janela é mais
        clara que a esquerda.
      </li>
      <li>
        <strong>As nove posições</strong>, da esquerda para a direita e de cima para baixo: 0, 0, −1, −1, (−4), 1, 1, −2, −2.
        Refaça a primeira: (1 + 0 + 2) − (0 + 3 + 0) = 0.
      </li>
      <li>
        <strong>O max pooling</strong> da matriz 4 × 4: os blocos {1, 3, 4, 6}, {2, 1, 5, 0}, {3, 2, 0, 1} e {1, 4, 2, 3} dão 6,
        5, 3 e 4.
      </li>
      <li>
        <strong>As duas peças em fila</strong>, numa imagem 28 × 28: a conv 3 × 3 sem padding dá 26 × 26, e o max pooling 2 × 2,
        13 × 13.
      </li>
    </ol>

    <h2>Como usar no código</h2>
    <p>
      O programa abaixo usa o <a href="#/deep-learning/pytorch-essencial/teoria">PyTorch</a> e a sua biblioteca de visão, o
      torchvision. Ele monta uma CNN pequena para dígitos de 28 × 28 e faz transfer learning com uma ResNet-18 pré-treinada. Não
      roda aqui no curso, que não tem o PyTorch: use o seu computador ou um notebook na nuvem. Nos exercícios, você refaz em
      Python e numpy a convolução, o tamanho da saída, a contagem de parâmetros e o pooling.
    </p>
    ${codigo(py`
      # Não roda no curso: use o seu computador ou um notebook na nuvem.
      # Conferido em dezembro de 2026.
      # pip install "torch>=2.5" "torchvision>=0.20"
      import torch
      from torch import nn
      from torch.utils.data import DataLoader
      from torchvision import datasets, models

      # 1. Uma CNN pequena: imagens (1, 28, 28), 10 classes
      cnn = nn.Sequential(
          nn.Conv2d(1, 8, kernel_size=3, padding=1),   # 80 parâmetros
          nn.ReLU(),
          nn.MaxPool2d(2),                             # (8, 14, 14)
          nn.Conv2d(8, 16, kernel_size=3, padding=1),  # 1.168 parâmetros
          nn.ReLU(),
          nn.MaxPool2d(2),                             # (16, 7, 7)
          nn.Flatten(),                                # 784 valores
          nn.Linear(16 * 7 * 7, 10),                   # 7.850 parâmetros
      )
      lote = torch.randn(32, 1, 28, 28)  # (imagens, canais, altura, largura)
      print(cnn(lote).shape)                           # torch.Size([32, 10])
      print(sum(p.numel() for p in cnn.parameters()))  # 9098

      # 2. Transfer learning: fotos/treino tem uma pasta para cada uma das 3 classes
      pesos = models.ResNet18_Weights.DEFAULT
      modelo = models.resnet18(weights=pesos)
      fotos = datasets.ImageFolder('fotos/treino', transform=pesos.transforms())
      lotes = DataLoader(fotos, batch_size=32, shuffle=True)

      for p in modelo.parameters():
          p.requires_grad = False                      # congela tudo
      modelo.fc = nn.Linear(modelo.fc.in_features, 3)  # a camada nova nasce destravada
      modelo.eval()  # congela também as médias e variâncias do BatchNorm
      perda = nn.CrossEntropyLoss()

      def treinar(otimizador, epocas):
          for _ in range(epocas):
              for X, y in lotes:
                  otimizador.zero_grad()
                  logits = modelo(X)
                  L = perda(logits, y)
                  L.backward()
                  otimizador.step()

      treinar(torch.optim.Adam(modelo.fc.parameters(), lr=1e-3), epocas=5)

      # Fine-tuning: destrava os dois últimos blocos, com uma taxa bem menor
      for p in modelo.layer4.parameters():
          p.requires_grad = True
      treinar(torch.optim.Adam([
          {'params': modelo.layer4.parameters(), 'lr': 1e-5},
          {'params': modelo.fc.parameters(), 'lr': 1e-4},
      ]), epocas=3)
    `)}
    <p>
      Na CNN pequena, 7.850 dos 9.098 parâmetros estão na camada densa do fim. Na ResNet, não pule
      <code>pesos.transforms()</code>: a rede espera fotos redimensionadas e normalizadas como as do seu treino. E o
      <code>eval()</code> está ali de propósito. Ele não desliga o gradiente; só impede que as camadas de BatchNorm, que
      normalizam os mapas, troquem as estatísticas que trouxeram pelas dos seus lotes.
    </p>

    <h2>Para ir além</h2>
    <p>Os três textos estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>As camadas, com mais vagar:</strong> as notas do curso CS231n tratam de convolução, campo receptivo e
        arquiteturas, com a mesma fórmula do tamanho da saída.
      </li>
      <li>
        <strong>Todos os casos, desenhados:</strong> o guia de Dumoulin e Visin mostra cada combinação de padding e stride, e
        também a convolução transposta, que aumenta o mapa.
      </li>
      <li>
        <strong>O que os filtros aprendem:</strong> Zeiler e Fergus mostram a que responde cada camada de uma CNN treinada:
        bordas nas primeiras, partes de objetos nas últimas. É o que você faz, em miniatura, com o filtro do xis.
      </li>
    </ul>
  `;
}
