/*
 * Writes the whole theory page as one HTML string, weaving measured results, small calculations
 * and figures into the prose. Measurements come from two places: medidas holds the guided
 * project's results, and dados holds the wider repetitions, such as averages over twenty seeds.
 * Values go through a formatting function just before they enter the text, so the calculations
 * work on raw numbers. The parameter count of the 784 → 128 → 64 → 10 network is worked out once,
 * then reused in the table, the memory estimates and the share of the first layer. Conclusions in
 * the prose are fixed and assume that the data keeps supporting them.
 */
import { formatar, inteiro, numero, p1, porcento } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import { codigo, forte, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/do-mlp-ao-deep';
import { camadasDe, cientifica, softmax } from './contas';
import { dezCamadas, espirais, faixaDeMortos, redesQueCercam, vinteTabelas } from './dados';
import { figuraAtivacoes, figuraDobra, figuraForma, figuraGradiente, figuraRede } from './figuras';

/**
 * Turns a pair into a Portuguese range, with the caller choosing how a number looks: powers of ten
 * for sigmoid ratios, plain decimals for ReLU ratios, percentages for dead neurons. A pair of 0.25
 * and 0.75 with porcento reads "de 25% a 75%". The pair must already be in ascending order, since
 * nothing here sorts it. The formatter is called with the value alone, so any optional argument,
 * such as the number of decimals, keeps its default.
 */
const deAte = ([menor, maior]: readonly [number, number], formato: (valor: number) => string) =>
  `de ${formato(menor)} a ${formato(maior)}`;

/**
 * Both the header and the accuracy row of the circles table are mapped from this list, so their
 * columns stay aligned. `as const` keeps the entries as the literals 2, 3, 4 and 8 instead of any
 * number, which lets them serve as keys of medidas.largura. A new width needs a measurement under
 * the same key. The table puts 4 in bold, and the paragraphs after it discuss 2, 3 and 4 by name,
 * so neither adapts to a different list.
 */
const LARGURAS = [2, 3, 4, 8] as const;

/**
 * A sample for the reader to run elsewhere, so nothing here checks it. Its layers must match the
 * [784, 128, 64, 10] used in teoria, because the comment inside promises the table's total of
 * 109386. The model ends in logits on purpose: CrossEntropyLoss applies softmax itself, and a
 * softmax layer at the end would apply it twice. The expected loss of about 2.3 is −log(1/10),
 * what an untrained network gets when it gives each of the ten digits roughly the same
 * probability.
 */
const EM_PYTORCH = py`
  # Para o seu computador ou um notebook na nuvem; não roda neste curso.
  # Conferido em dezembro de 2026. Instale com: pip install "torch>=2.5"
  import torch
  from torch import nn

  modelo = nn.Sequential(
      nn.Linear(784, 128),
      nn.ReLU(),
      nn.Linear(128, 64),
      nn.ReLU(),
      nn.Linear(64, 10),  # devolve logits: a softmax fica por conta da perda
  )
  print(sum(p.numel() for p in modelo.parameters()))  # 109386, como na tabela

  X = torch.rand(32, 784)  # um lote de 32 imagens sorteadas, já achatadas
  logits = modelo(X)       # formato (32, 10)

  prob = torch.softmax(logits, dim=1)  # dim=1: cada linha soma 1
  print(prob.shape, prob.sum(dim=1)[:3])

  y = torch.randint(0, 10, (32,))           # rótulos de 0 a 9
  perda = nn.CrossEntropyLoss()(logits, y)  # recebe os logits, e não prob
  print(perda.item())                       # cerca de 2,3
`;

/**
 * Takes no arguments and rebuilds the page on each call, including the five figures. Interpolated
 * numbers follow the data, but the sentences around them do not. The text says that seed 1 alone
 * would suggest the opposite conclusion, which needs forma.larga[1] to be above forma.profunda[1].
 * It also says that the wide network wins once each has its best rate, and that boosting beat the
 * MLP in all twenty tables. After new measurements, these statements have to be read again, not
 * just the figures.
 */
export function teoria(): string {
  // Accuracies and dead-neuron shares are fractions from 0 to 1, and p1 or porcento turns them
  // into percentages. The page multiplies mortos by 64 and prints the product unformatted, so it
  // has to be an exact count over 64: 27/64 = 0.421875 prints 27, while a stored 0.42 would print
  // 26.88. Lists start at zero, with different meanings: forma.larga[1] is seed 1, but
  // normas.relu[1] is layer 2 and normas.relu[10] is layer 11. Here largura maps a number of
  // neurons to an accuracy; it is not a drawing width.
  const { colapso, largura, forma, normas, reluMorta, credito } = medidas;
  // Finds the best accuracy of each network across the learning rates, so the table can put it in
  // bold. Comparing with === is sound because Math.max returns one of the original numbers, with
  // no arithmetic that could alter it; a tie would put both rows in bold. The list needs at least
  // one row, since the maximum of nothing is −Infinity. In that same table, rates below 0.1 get
  // two decimals and the others one, so 0.03 is not rounded to 0.0 and 0.1 does not gain a spare
  // zero.
  const melhor = {
    larga: Math.max(...espirais.map((linha) => linha.larga)),
    profunda: Math.max(...espirais.map((linha) => linha.profunda)),
  };
  // Four sizes make three layers, each with its inputs, outputs, weights and total. The first has
  // 784 × 128 = 100,352 weights and, with 128 biases, 100,480 parameters. The table takes a row
  // from each entry and shows saidas as the number of biases, because each output neuron has one.
  // The page also reads mnist[0] directly to show how much the wide input costs: 100,480 / 109,386
  // is about 92% of the model. That index is sure to exist while the list has at least two sizes.
  const mnist = camadasDe([784, 128, 64, 10]);
  // Adds the layer totals, biases included: 100,480 + 8,256 + 650 = 109,386. The last row of the
  // table sums weights and biases separately, 109,184 and 202, and the two must add up to this
  // number.
  const parametros = soma(mnist.map((camada) => camada.total));
  // Four bytes for each float32 parameter, with a megabyte taken as one million bytes: 437,544
  // bytes are about 0.44 MB. The page also shows the same bytes divided by 1024², about 0.417, to
  // agree with the project's convention. Where this value is multiplied by 4 again, the factor has
  // another meaning: with Adam, each parameter is kept along with its gradient and two moving
  // averages, which comes to about 1.75 MB.
  const megabytes = (4 * parametros) / 1e6;

  // Figures, tables and code arrive as ready markup, and table cells carry tags and entities of
  // their own, so a literal "greater than" in a cell is written as &gt;. The logits 1000, 1001 and
  // 1002 go through the real softmax, which has to subtract the largest one first; a direct e¹⁰⁰⁰
  // would overflow and print NaN instead of 0.090, 0.245 and 0.665. The loss beside it is computed
  // from the simplified form: 2 + log(e⁻² + e⁻¹ + 1) equals log(1 + e + e²), about 2.408, and no
  // large exponential appears.
  return html`
    <h2>O que é</h2>
    <p>
      Um <strong>MLP profundo</strong> é uma rede neural com várias camadas ocultas empilhadas. Cada camada multiplica o resultado
      da anterior por uma matriz de pesos, soma um viés e aplica uma ativação não linear. Todo neurônio se liga a todos os da camada
      seguinte, e por isso a camada se chama <strong>densa</strong>, ou totalmente conectada. O "profundo" de <em>deep learning</em>
      quer dizer só isto: muitas camadas em sequência.
    </p>
    <p>
      A sigla vem de <em>multilayer perceptron</em>, perceptron de várias camadas. O perceptron é um neurônio sozinho. Ele e a ideia
      do treino estão em <a href="#/ml/redes-neurais/teoria">Redes neurais</a>, e no laboratório desta lição você mexe nos pesos de
      um. Aqui a pergunta é outra: o que muda quando se empilham camadas? Que ativação usar, quantos parâmetros isso custa e quando
      compensa?
    </p>
    ${figuraRede()}

    <h2>Intuição</h2>
    <ul>
      <li>
        <strong>Cada camada trabalha sobre a anterior.</strong> Pense numa rede que reconhece retratos. A primeira camada acha
        bordas. A segunda junta bordas em cantos e curvas. A terceira junta curvas em olhos, nariz e boca. A última decide quem é.
        Cada uma recebe as features que a anterior inventou. Ninguém as programou: a rede as descobre no treino.
      </li>
      <li>
        <strong>Por que não uma camada gigante?</strong> Em teoria, uma camada oculta larga o bastante aproxima qualquer função
        contínua numa região limitada. Mas "o bastante" pode ser um número absurdo de neurônios. Camadas empilhadas reaproveitam o
        que já foi aprendido: a mesma borda serve ao olho e à boca. A profundidade costuma sair mais barata que a largura.
      </li>
      <li>
        <strong>A ativação não linear é obrigatória.</strong> Multiplicar por 2 e depois por 3 é multiplicar por 6. Com matrizes
        acontece o mesmo, e duas camadas lineares valem por uma. O exemplo resolvido, mais abaixo, faz a conta.
      </li>
      <li>
        <strong>A tarefa escolhe a saída.</strong> Para prever um número, 1 neurônio linear. Para duas classes, 1 sigmoide. Para uma
        classe entre k, são k neurônios com softmax. Para vários rótulos ao mesmo tempo, k sigmoides.
      </li>
    </ul>

    <h2>Fórmula</h2>
    <p>
      Uma camada densa é um produto de matrizes. A entrada x é uma linha com um número por feature. A matriz W tem formato
      (entradas, saídas): cada coluna guarda os pesos de um neurônio. O viés b tem um número por neurônio, e f é a ativação.
    </p>
    <div class="formula">z = x·W + b → h = f(z)</div>
    <p>O h de uma camada é o x da seguinte. Com duas camadas ocultas e a ativação g na saída, a previsão é:</p>
    <div class="formula">ŷ = g(f(f(x·W₁ + b₁)·W₂ + b₂)·W₃ + b₃)</div>
    <p>
      Essa ida da entrada até a previsão é o <strong>forward</strong>. Para um <strong>lote</strong> de exemplos, troque x por uma
      matriz X, com um exemplo por linha. Um lote (32, 784) vezes pesos (784, 128) dá um resultado (32, 128). Os z da última camada,
      antes de virarem probabilidades, são os <strong>logits</strong>.
    </p>
    <p>Quatro ativações cobrem quase todos os casos:</p>
    <div class="tabela-rolavel">
      ${tabela(
        ['Ativação', 'Fórmula', 'Faixa', 'Quando usar'],
        [
          [
            'ReLU',
            'máx(0, z)',
            '[0, ∞)',
            'O padrão nas camadas ocultas. É barata e não satura para z &gt; 0.',
          ],
          [
            'Sigmoide',
            '1 / (1 + e<sup>−z</sup>)',
            '(0, 1)',
            'Saída de duas classes, lida como probabilidade, e portões das <a href="#/deep-learning/rnn-sequencias/teoria">redes LSTM e GRU</a>. Evite nas camadas ocultas de redes profundas.',
          ],
          [
            'Tanh',
            '(e<sup>z</sup> − e<sup>−z</sup>) / (e<sup>z</sup> + e<sup>−z</sup>)',
            '(−1, 1)',
            'Uma sigmoide centrada no zero, usada nas <a href="#/deep-learning/rnn-sequencias/teoria">redes recorrentes</a>.',
          ],
          [
            'Softmax',
            'e<sup>z<sub>i</sub></sup> / Σ e<sup>z<sub>j</sub></sup>',
            '(0, 1), com soma 1',
            'Saída de uma classe entre várias.',
          ],
        ],
      )}
    </div>
    ${figuraAtivacoes()}
    <p>
      O treino precisa do <strong>gradiente</strong>, ∂L/∂W: quanto a perda L muda quando cada peso muda um pouco. Quem o calcula é
      o <a href="#/deep-learning/backpropagation/teoria">backpropagation</a>, que volta da saída para a entrada e, em cada camada,
      multiplica pelos pesos e pela derivada da ativação. A da sigmoide, σ, é σ(z)·(1 − σ(z)), que vale no máximo 0,25. Nas pontas,
      onde a curva fica plana, vale quase 0, e se diz que o neurônio <strong>saturou</strong>. A da ReLU é 1 para z &gt; 0 e 0 para
      z &lt; 0. Guarde esses números: eles explicam dois dos defeitos a seguir.
    </p>

    <h2>O MLP, medido</h2>
    <p>
      O projeto guiado monta MLPs em numpy e os treina com o <a href="#/deep-learning/treinamento/teoria">Adam</a>, uma variante do
      gradiente descendente. O treino se conta em <strong>épocas</strong>: cada uma é uma passada por todos os exemplos.
    </p>
    <p>
      O projeto traz três problemas de duas classes no plano: nuvens que uma reta separa, dois círculos (um dentro do outro) e duas
      espirais. As medidas abaixo usam os dois últimos e uma tabela de crédito. Como os pesos iniciais são sorteados, repetimos as
      comparações com vinte sementes, para separar o resultado da sorte.
    </p>

    <h3>Sem ativação, a profundidade não existe</h3>
    <p>
      Sorteamos duas camadas lineares, 5 → 8 → 3, e as fundimos numa só, com W = W₁·W₂ e b = b₁·W₂ + b₂. Em 100 exemplos, a maior
      diferença entre as duas contas é de cerca de 7 × 10⁻¹⁵, puro arredondamento. Com uma ReLU no meio, ela chega a
      ${colapso.difRelu}.
    </p>
    <p>
      Treinar não resolve. Uma rede com duas camadas ocultas de 16 neurônios, todas lineares, acerta ${p1(colapso.acuracia)} nos
      círculos. Ela tem 337 parâmetros e traça uma reta, que ali não vale mais que um cara ou coroa.
    </p>

    <h3>Quantos neurônios para uma curva</h3>
    <div class="tabela-rolavel">
      ${tabela(
        ['Neurônios na camada oculta (círculos)', ...LARGURAS.map(String)],
        [
          [
            'Acurácia no teste (média de 2 sementes)',
            ...LARGURAS.map((k) => (k === 4 ? forte(p1(largura[k])) : p1(largura[k]))),
          ],
        ],
      )}
    </div>
    <p>
      Com ReLU, a fronteira é feita de pedaços retos, e cada neurônio oculto traz uma linha em que ela pode dobrar. Com 2, não há
      como cercar o círculo de dentro: a região fica sempre aberta de um lado. Com 3, ela já pode se fechar, como um triângulo, mas
      nem sempre o treino encontra o jeito. Com 4, o polígono cerca bem o círculo.
    </p>
    <p>
      Em vinte sementes, nenhuma rede de 2 neurônios passou de 90%. Das de 3, passaram ${redesQueCercam[3]}; das de 4, as
      ${redesQueCercam[4]}. Isso com a <strong>taxa de aprendizado</strong>, que regula o tamanho dos passos do treino, em 0,03.
      Com 0,3, passaram também as vinte redes de 3 neurônios. A folga deixa o treino menos exigente: com 4, serviram todas as taxas
      que tentamos, de 0,02 a 0,3.
    </p>

    <h3>Profundidade contra largura</h3>
    <p>Duas redes gastam os mesmos 177 parâmetros nas espirais. Uma tem uma camada oculta de 44 neurônios; a outra, três de 8.</p>
    ${figuraForma()}
    <p>
      Quem rodasse só a semente 1 concluiria o contrário: ${p1(forma.larga[1])} para a larga e ${p1(forma.profunda[1])} para a
      profunda. Com vinte sementes, a vantagem da profunda se repete. Mas as duas treinaram com a taxa 0,03. Ela serve às duas?
      Experimentamos outras:
    </p>
    ${tabela(
      ['Taxa de aprendizado', 'Larga', 'Profunda'],
      espirais.map(({ taxa, larga, profunda }) => [
        numero(taxa, taxa < 0.1 ? 2 : 1),
        larga === melhor.larga ? forte(p1(larga)) : p1(larga),
        profunda === melhor.profunda ? forte(p1(profunda)) : p1(profunda),
      ]),
    )}
    <p>
      São médias de vinte sementes. A taxa 0,03 é boa para a profunda e baixa demais para a larga. Com 0,1, a larga passa à frente.
      Com a melhor taxa de cada uma, ela vence por ${p1(melhor.larga)} a ${p1(melhor.profunda)}. O que parecia efeito da forma era
      efeito da taxa. Antes de comparar duas redes, ajuste a taxa de cada uma. E não leve este placar para outros problemas: ele é o
      de duas espirais no plano.
    </p>

    <h3>O gradiente que some</h3>
    <p>
      E com dez camadas? Iniciamos uma rede com 10 camadas ocultas de 32 neurônios e medimos, nos círculos, a norma do gradiente em
      cada uma das 11 matrizes de pesos. A norma é o tamanho dele, a raiz da soma dos quadrados.
    </p>
    ${figuraGradiente()}
    <p>
      A primeira camada é um caso à parte: recebe só 2 entradas, centradas no zero, e o gradiente dela é menor com qualquer
      ativação. O que importa é a inclinação do resto da curva.
      Da camada 2 à 11, a ReLU vai de ${formatar(normas.relu[1], 1)} a ${inteiro(normas.relu[10])}. A sigmoide vai de
      ${cientifica(normas.sigmoide[1])} a ${formatar(normas.sigmoide[10], 1)}: na volta, cada camada divide o gradiente por cerca de
      4. A tanh escapa porque, perto do zero, a derivada dela é 1.
    </p>
    <p>
      O valor exato depende do sorteio. Em vinte sementes, a razão entre a primeira camada e a última foi
      ${deAte(dezCamadas.sigmoide.razao, cientifica)} com a sigmoide, e ${deAte(dezCamadas.relu.razao, formatar)} com a ReLU. A
      semente da figura é a mais extrema das vinte, mas todas sentem o efeito. Depois de 100 épocas, as vinte redes com sigmoide
      continuavam em ${porcento(dezCamadas.sigmoide.acuracia)} de acerto. As com ReLU tinham ${p1(dezCamadas.relu.acuracia)}, em
      média. O Adam até move as primeiras camadas, mas o sinal também some na ida: na décima, todos os exemplos dão quase a mesma
      saída. Com o triplo de épocas, as de sigmoide começam a sair do lugar, mas a média fica perto de
      ${porcento(dezCamadas.sigmoide.com300Epocas)}.
    </p>

    <h3>A softmax que não estoura</h3>
    <p>
      Tome os logits z = (1000; 1001; 1002). A fórmula direta calcula e¹⁰⁰⁰, que não cabe num <code>float64</code> e vira infinito.
      Infinito dividido por infinito dá <code>nan</code> ("não é um número"), nas três posições. Subtraia antes o maior z, e sobra
      (−2; −1; 0). O resultado é (${softmax([1000, 1001, 1002])
        .map((p) => formatar(p, 3))
        .join('; ')}), exatamente a softmax de (0; 1; 2). Só as diferenças entre os logits importam.
    </p>
    <p>
      A perda usa o mesmo truque. A <strong>entropia cruzada</strong>, o log loss das lições de machine learning, é −log da
      probabilidade dada à classe certa. Com m igual ao maior logit, ela sai direto dos z, numa conta chamada
      <em>log-sum-exp</em>:
    </p>
    <div class="formula">L = m + log Σ e<sup>z<sub>j</sub> − m</sup> − z<sub>certa</sub></div>
    <p>
      Se a certa é a classe 0, a do logit 1000, isso dá 2 + log(e⁻² + e⁻¹ + 1) = log(1 + e + e²) =
      ${formatar(Math.log(1 + Math.E + Math.E ** 2), 3)}, com o logaritmo natural. Nenhum número enorme aparece no caminho.
    </p>

    <h3>Neurônios ReLU mortos</h3>
    <p>
      Um neurônio ReLU está <strong>morto</strong> quando não ativa para nenhum exemplo do treino. Treinamos a mesma rede nos
      círculos com duas taxas de aprendizado (<code>lr</code>, no código) e contamos os mortos:
    </p>
    <div class="tabela-rolavel">
      ${tabela(
        ['Rede 2 → 32 → 32 → 1, 150 épocas', 'Neurônios que nunca ativam', 'Acurácia no teste'],
        [
          ['lr = 0,003', p1(reluMorta.taxaBaixa.mortos), p1(reluMorta.taxaBaixa.acuracia)],
          ['lr = 0,3', forte(p1(reluMorta.taxaAlta.mortos)), p1(reluMorta.taxaAlta.acuracia)],
        ],
      )}
    </div>
    <p>
      Com a taxa alta, ${64 * reluMorta.taxaAlta.mortos} dos 64 neurônios ocultos terminaram mortos, e a acurácia quase não
      mostra. Os círculos pedem só uns 4. O estrago é capacidade jogada fora, que faria falta num problema mais difícil. Por isso
      vale medir a fração de mortos durante o treino, e não só a perda.
    </p>
    <p>
      Em vinte sementes, essa fração foi ${deAte(faixaDeMortos.taxaBaixa, porcento)} com a taxa baixa, e
      ${deAte(faixaDeMortos.taxaAlta, porcento)} com a alta. Uma das vinte redes de taxa alta terminou em 50% de acerto.
    </p>

    <h3>MLP ou boosting em dados tabulares</h3>
    <p>
      O último problema é prever quem deixa de pagar um empréstimo. A tabela é simulada e tem 10 colunas: 5 decidem o risco, e 5 são
      ruído.
    </p>
    ${tabela(
      ['Crédito, 1.000 linhas de treino, regras em degraus', 'Acurácia no teste'],
      [
        ['Sempre a classe mais comum', p1(credito.maioria)],
        ['Regressão logística', p1(credito.logistica)],
        [`MLP 10 → 16 → 1 (${p1(credito.mlpTreino)} no treino)`, p1(credito.mlp)],
        ['Boosting (HistGradientBoosting)', forte(p1(credito.boosting))],
      ],
    )}
    <p>
      As regras são degraus: renda abaixo de 1,5, idade entre 30 e 55. É a forma natural de uma árvore, e o
      <a href="#/ml/ensembles/teoria">boosting</a> é uma soma de árvores. O MLP precisa montar cada degrau com várias ReLUs. Com
      1.000 linhas, ele decora o ruído: acerta ${inteiro(100 * (credito.mlpTreino - credito.mlp))} pontos a mais no treino que no
      teste.
    </p>
    <p>
      O boosting também decora, e acerta ${porcento(credito.boostingTreino)} do treino. A diferença é que as colunas inúteis quase
      não o atrapalham. Em vinte tabelas de treino, ele venceu todas, com ${p1(vinteTabelas.comRuido.boosting)} contra
      ${p1(vinteTabelas.comRuido.mlp)}, em média. Sem as 5 colunas de ruído, ele fica em ${p1(vinteTabelas.semRuido.boosting)}, e
      o MLP sobe para ${p1(vinteTabelas.semRuido.mlp)}.
    </p>
    <p>
      Fomos nós que pusemos os degraus e o ruído nesses dados. Mas Grinsztajn, Oyallon e Varoquaux (2022) viram o mesmo padrão num
      estudo com 45 bases tabulares: as redes sofrem mais que as árvores com funções irregulares e com colunas que não informam nada.
    </p>

    <h3>O MLP, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Resposta'],
      [
        [
          '1. O dado é imagem, áudio ou texto?',
          'Use uma rede profunda: <a href="#/deep-learning/cnn/teoria">convolucional</a> ou <a href="#/deep-learning/atencao-transformers/teoria">Transformer</a>.',
        ],
        [
          '2. É uma tabela com milhares de linhas?',
          'Boosting primeiro. O MLP tem que ganhar dele na validação.',
        ],
        [
          '3. Que ativação nas camadas ocultas?',
          'ReLU, ou a GELU, uma versão suave dela. Sigmoide e tanh ficam para as saídas e para o interior das redes recorrentes.',
        ],
        [
          '4. E na saída?',
          'Linear para regressão. Sigmoide para duas classes ou vários rótulos. Softmax para uma classe entre k.',
        ],
        [
          '5. Larga ou profunda?',
          'Depende do problema. Ajuste a taxa de aprendizado de cada rede e só então compare, em várias sementes.',
        ],
        [
          '6. A perda virou <code>nan</code>?',
          'Procure uma softmax ou um log sem o truque do máximo. Depois, baixe a taxa de aprendizado.',
        ],
        ['7. O treino empacou cedo?', 'Meça o gradiente de cada camada e a fração de ReLUs mortas.'],
      ],
    )}

    <h2>Quando usar</h2>
    <div class="tabela-rolavel">
      ${tabela(
        ['Tipo de dado', 'Melhor aposta', 'Por quê'],
        [
          [
            'Tabelas: cadastros, transações, resumos de sensores',
            'Árvores e boosting (Random Forest, XGBoost, LightGBM)',
            'Pedem pouco ajuste e lidam bem com categorias e escalas misturadas. Funcionam com milhares de linhas, sem precisar de milhões, e são mais fáceis de explicar.',
          ],
          [
            'Imagem, áudio, vídeo',
            'Deep learning (convoluções, Transformers)',
            'As boas features formam uma hierarquia, difícil de escrever à mão.',
          ],
          [
            'Texto e código',
            'Deep learning (Transformers)',
            'A rede aprende um vetor para cada palavra, o <em>embedding</em>, que guarda algo do significado.',
          ],
          [
            'Tabelas com milhões de linhas, muitas colunas e embeddings',
            'Os dois: compare',
            'As redes ganham em escala e flexibilidade. O boosting continua sendo o baseline a vencer.',
          ],
        ],
      )}
    </div>
    <p class="destaque">
      💡 Em dados tabulares, comece por um baseline: regressão logística e boosting. Só adote o deep learning se ele for melhor na
      validação.
    </p>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Aprende as features sozinho, em vários níveis.</li>
          <li>É a base dos melhores modelos de imagem, áudio e texto.</li>
          <li>A mesma receita serve a tarefas muito diferentes: mudam só a camada de saída e a perda.</li>
          <li>Continua melhorando com mais dados e aproveita bem uma GPU.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Pede muitos dados e muita computação.</li>
          <li>É uma caixa-preta: é difícil explicar uma previsão.</li>
          <li>Tem muitos hiperparâmetros: camadas, largura, taxa de aprendizado, ativação.</li>
          <li>Em tabelas pequenas, costuma perder para o boosting.</li>
        </ul>
      </div>
    </div>

    <h2>Armadilhas</h2>
    <ul>
      <li>
        <strong>Softmax instável.</strong> A exponencial estoura para z acima de 709 em <code>float64</code>, e acima de 88 em
        <code>float32</code>. Um e¹⁰⁰⁰ vira infinito, e o resultado, <code>nan</code>. Subtraia o maior z antes. A resposta é a
        mesma: somar uma constante c a todos os z multiplica o numerador e o denominador por e<sup>c</sup>.
      </li>
      <li>
        <strong>Gradiente que some.</strong> A derivada da sigmoide não passa de 0,25. Em 10 camadas, as derivadas multiplicam o
        gradiente por no máximo 0,25¹⁰ ≈ 0,000001. Foi esse sumiço que fez da ReLU o padrão nas camadas ocultas.
      </li>
      <li>
        <strong>ReLU morta.</strong> Se o z de um neurônio é sempre negativo, a saída é 0 e o gradiente também. Ele para de
        aprender. Só volta se as camadas anteriores mudarem o que ele recebe, e com taxa alta isso é raro. Uma taxa alta demais e
        vieses muito negativos matam mais neurônios. A Leaky ReLU devolve 0,01·z no lado negativo, e o gradiente nunca zera. A GELU
        também deixa passar um pouco, perto do zero.
      </li>
      <li>
        <strong>Softmax duas vezes.</strong> No PyTorch, a <code>CrossEntropyLoss</code> já aplica a softmax por dentro. Com um
        <code>nn.Softmax</code> na última camada, ela é aplicada duas vezes. Não aparece nenhuma mensagem de erro: a rede só aprende
        pior.
      </li>
    </ul>

    <h2>Exemplo resolvido</h2>
    <h3>1. Duas camadas lineares colapsam em uma</h3>
    <p>
      A entrada é x = (1; 2), e a rede não tem ativação nem viés. Os pesos são W₁ = [[1; −1], [2; 1]], de formato (2, 2), e
      W₂ = [[1], [2]], de formato (2, 1). Cada par de colchetes de dentro é uma linha, e a linha i guarda os pesos que saem da
      entrada i. No produto de matrizes, os parênteses podem mudar de lugar:
    </p>
    <div class="formula">ŷ = (x·W₁)·W₂ = x·(W₁·W₂)</div>
    <ol>
      <li><strong>Camada 1:</strong> h = x·W₁ = (1·1 + 2·2; 1·(−1) + 2·1) = (5; 1).</li>
      <li><strong>Camada 2:</strong> ŷ = h·W₂ = 5·1 + 1·2 = <strong>7</strong>.</li>
      <li><strong>A matriz fundida:</strong> W = W₁·W₂ = [[1·1 + (−1)·2], [2·1 + 1·2]] = [[−1], [4]].</li>
      <li><strong>Uma camada só:</strong> ŷ = x·W = 1·(−1) + 2·4 = <strong>7</strong>.</li>
    </ol>
    <p>
      Os dois caminhos coincidem para qualquer x. As duas camadas eram uma só, com os pesos (−1; 4). Agora ponha uma ReLU entre elas
      e use x = (1; −2):
    </p>
    <ol>
      <li><strong>Camada 1:</strong> z₁ = x·W₁ = (1·1 + (−2)·2; 1·(−1) + (−2)·1) = (−3; −3).</li>
      <li><strong>ReLU:</strong> os dois são negativos, então h = (0; 0).</li>
      <li><strong>Camada 2:</strong> ŷ = 0·1 + 0·2 = <strong>0</strong>.</li>
    </ol>
    <p>
      A rede linear daria 1·(−1) + (−2)·4 = <strong>−9</strong>. Já em x = (1; 2), a ReLU não corta nada, e as duas dão 7. A rede
      passou a seguir uma regra em cada região do plano: a função ganhou uma dobra.
    </p>
    ${figuraDobra()}

    <h3>2. Contando parâmetros: 784 → 128 → 64 → 10</h3>
    <p>
      O MNIST é uma coleção de dígitos escritos à mão. Cada imagem tem 28 × 28 = 784 pixels, e há 10 respostas possíveis. Numa camada
      densa, há um peso para cada par de entrada e saída, e um viés para cada saída:
    </p>
    <div class="formula">parâmetros da camada<br>= entradas × saídas + saídas</div>
    <div class="tabela-rolavel">
      ${tabela(
        ['Camada', 'Pesos', 'Vieses', 'Total'],
        [
          ...mnist.map(({ entradas, saidas, pesos, total }) => [
            `${entradas} → ${saidas}`,
            `${entradas} × ${saidas} = ${inteiro(pesos)}`,
            inteiro(saidas),
            inteiro(total),
          ]),
          [
            'Total',
            inteiro(soma(mnist.map((camada) => camada.pesos))),
            inteiro(soma(mnist.map((camada) => camada.saidas))),
            inteiro(parametros),
          ].map(forte),
        ],
      )}
    </div>
    <ul>
      <li>
        <strong>Para guardar:</strong> em <code>float32</code>, cada número ocupa 4 bytes. São ${inteiro(parametros)} × 4 =
        ${inteiro(4 * parametros)} bytes ≈ ${formatar(megabytes)} MB. (O projeto conta 1 MB como 1024² bytes, em vez de um milhão, e
        chega a ${formatar((4 * parametros) / 1024 ** 2, 3)}.)
      </li>
      <li>
        <strong>Para treinar:</strong> com o Adam, cada parâmetro leva junto o seu gradiente e duas médias móveis. É
        quatro vezes a memória, cerca de ${formatar(4 * megabytes)} MB, sem contar as ativações do lote.
      </li>
      <li>
        <strong>Onde está o peso:</strong> a primeira camada tem ${inteiro(mnist[0]!.total)} ÷ ${inteiro(parametros)} ≈
        ${porcento(mnist[0]!.total / parametros)} dos parâmetros. O que custa é a entrada larga. Com o dobro de pixels, 1.568, o
        modelo quase dobraria.
      </li>
    </ul>
    <p>
      A rede 3 → 4 → 2 → 1 da primeira figura segue a mesma conta: (3×4 + 4) + (4×2 + 2) + (2×1 + 1) = 16 + 10 + 3 = 29.
    </p>

    <h2>Como usar no código</h2>
    <p>
      O PyTorch e o TensorFlow não rodam nos exercícios deste curso, que refazem as mesmas contas com numpy. No seu computador, a
      rede do exemplo fica assim em <a href="#/deep-learning/pytorch-essencial/teoria">PyTorch</a>:
    </p>
    ${codigo(EM_PYTORCH)}
    <p>
      A perda sai perto de 2,3 porque uma rede sem treino dá cerca de 1/10 a cada dígito, e −log(1/10) ≈ 2,3. E um detalhe, se você
      for olhar os pesos: o PyTorch guarda W transposta, com formato (saídas, entradas), e calcula x·Wᵀ + b. O formato de
      <code>modelo[0].weight</code> é (128, 784).
    </p>
    <p class="destaque">
      🧪 Nos exercícios, você refaz com numpy a contagem de parâmetros, o forward, a softmax estável e a prova de que duas camadas
      lineares viram uma.
    </p>

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>A teoria:</strong> o capítulo 6 de <em>Deep Learning</em> trata das redes densas, das ativações e da escolha da
        saída.
      </li>
      <li>
        <strong>O código:</strong> o capítulo de MLPs de <em>Dive into Deep Learning</em> monta a rede duas vezes, do zero e com
        bibliotecas, e mostra os cuidados que a profundidade pede.
      </li>
      <li>
        <strong>As tabelas:</strong> o estudo de Grinsztajn, Oyallon e Varoquaux investiga por que as árvores ainda vencem as redes em
        bases de tamanho médio, de umas 10 mil linhas.
      </li>
      <li>
        <strong>As imagens:</strong> a série de vídeos do 3Blue1Brown mostra o que cada camada faz com um dígito do MNIST.
      </li>
    </ul>
  `;
}
