/*
 * Supplies the multiple-choice quiz of the lesson as an array, with no logic beyond the html tag
 * that runs on each statement when the module loads. Every question offers four alternatives, and
 * each alternative carries its own explanation: the right one gives the calculation or the reason,
 * a wrong one says where that answer fails. The right answer is tied to its alternative only by
 * position, so the order inside each list matters. Several figures, such as 448 parameters, 80
 * parameters and a receptive field of 18, are also worked out in the theory text, and both places
 * have to agree.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta is a zero-based index into alternativas: in the first question, 2 selects the third
 * entry, '32'. Reordering or inserting alternatives means updating it, and the explanation that
 * opens with 'Correta.' must stay on the selected entry. The question about columns 5 to 7 writes
 * 97,3%, 54,5%, 3.265 and 89 as literals, while the theory reads such results from medidas, so new
 * measurements do not reach it. Its 89 is 8 × (9 + 1) = 80 for the conv plus 8 + 1 for the linear
 * layer; its 3.265 is 100 × 32 + 32 plus 32 + 1.
 */
export const questoes: Questao[] = [
  {
    id: 'dl6-q1',
    enunciado: html`
      <p>
        Uma imagem 32 × 32 passa por uma conv com filtro 5 × 5, padding 2 e stride 1. Qual é o lado do mapa?
      </p>
    `,
    alternativas: [
      {
        texto: '28',
        explicacao: 'Seria o lado sem padding: 32 − 5 + 1. A moldura acrescenta 2 pixels de cada lado.',
      },
      {
        texto: '30',
        explicacao:
          'Essa conta soma o padding uma vez só. Ele entra dos dois lados, e por isso a fórmula tem 2p.',
      },
      {
        texto: '32',
        explicacao: 'Correta. ⌊(32 + 4 − 5)/1⌋ + 1 = 32. Com stride 1, p = (k − 1)/2 mantém o tamanho.',
      },
      {
        texto: '31',
        explicacao: '31 é o número de passos que o filtro dá. Falta somar 1, a posição em que ele começa.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl6-q2',
    enunciado: html`
      <p>
        Quantos parâmetros treináveis tem uma conv 3 × 3, com viés, que recebe 3 canais e produz 16 mapas?
      </p>
    `,
    alternativas: [
      {
        texto: '160',
        explicacao:
          'Isso dá 9 pesos e um viés a cada filtro. Mas o filtro tem a profundidade da entrada: são 3 × 3 × 3 = 27 pesos.',
      },
      {
        texto: '432',
        explicacao: 'Esses são só os pesos, 27 × 16. Faltam os 16 vieses, um por filtro.',
      },
      {
        texto: '480',
        explicacao:
          'Essa conta dá um viés a cada par de canal e filtro. Os três canais entram na mesma soma, que leva um viés só.',
      },
      {
        texto: '448',
        explicacao:
          'Correta. 3 × 3 × 3 × 16 = 432 pesos, mais 16 vieses. O tamanho da imagem não entra na conta.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl6-q3',
    enunciado: html`
      <p>
        Numa imagem 28 × 28, uma conv 3 × 3 com 8 filtros tem 80 parâmetros. Uma camada densa de 128 neurônios tem mais
        de 100 mil. Por que a conv precisa de tão poucos?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cada filtro usa os mesmos 9 pesos em todas as posições',
        explicacao:
          'Correta. É o compartilhamento de pesos: 8 × (9 + 1) = 80, qualquer que seja o tamanho da imagem.',
      },
      {
        texto: 'Ela lê só uma amostra dos pixels e ignora o restante da imagem',
        explicacao:
          'O filtro desliza pela imagem inteira. Cada saída vê poucos pixels, mas todos os pixels são vistos.',
      },
      {
        texto: 'Ela produz bem menos números que os 128 da camada densa',
        explicacao: 'Produz muito mais: com padding 1, são 8 × 28 × 28 = 6.272 números. Poucos são os pesos.',
      },
      {
        texto: 'Os filtros são fixos, como o de borda, e só os vieses treinam',
        explicacao: 'Os pesos dos filtros são aprendidos por backpropagation. São 72 dos 80 parâmetros.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl6-q4',
    enunciado: html`
      <p>
        Um mapa 24 × 24 passa por um max pooling 2 × 2 com stride 2. Qual é o tamanho da saída, e quantos parâmetros
        essa camada tem?
      </p>
    `,
    alternativas: [
      {
        texto: '12 × 12, com 4 parâmetros',
        explicacao: 'O tamanho está certo, mas a janela 2 × 2 não tem pesos. Ela só escolhe o maior valor.',
      },
      {
        texto: '12 × 12, sem parâmetros',
        explicacao: 'Correta. Cada bloco 2 × 2 vira um número, e tirar o máximo não exige aprender nada.',
      },
      {
        texto: '23 × 23, sem parâmetros',
        explicacao:
          'Seria o tamanho com stride 1. Com stride 2, os blocos não se sobrepõem, e o lado cai à metade.',
      },
      {
        texto: '6 × 6, sem parâmetros',
        explicacao: 'O que cai a um quarto é o número de valores, de 576 para 144. Cada lado cai à metade.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl6-q5',
    enunciado: html`
      <p>
        Um filtro aprendeu a responder a uma linha vertical que, no treino, ficava sempre no alto, à esquerda. O que ele
        faz quando a mesma linha aparece embaixo, à direita?
      </p>
    `,
    alternativas: [
      {
        texto: 'Não responde, porque os pesos daquela região nunca foram treinados',
        explicacao:
          'Isso acontece numa camada densa. O filtro não tem pesos por região: são os mesmos na imagem toda.',
      },
      {
        texto: 'Responde, e no mesmo ponto do mapa em que respondia antes',
        explicacao:
          'Isso seria invariância. A convolução conserva a posição; quem a esquece é o pooling global.',
      },
      {
        texto: 'Responde, agora em outra posição do mapa',
        explicacao:
          'Correta. A mesma janela dá a mesma soma, onde quer que esteja. A resposta anda junto com a linha: é a equivariância.',
      },
      {
        texto: 'Responde com o sinal trocado, por estar do lado oposto',
        explicacao:
          'O sinal depende dos pixels dentro da janela, e não do lugar da janela. Ele trocaria se o claro e o escuro se invertessem.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl6-q6',
    enunciado: html`
      <p>
        Num bloco residual, a saída é F(x) + x. Por que isso ajuda a treinar redes muito fundas?
      </p>
    `,
    alternativas: [
      {
        texto: 'O atalho leva x e o gradiente direto, e as camadas só aprendem uma correção',
        explicacao:
          'Correta. Com F(x) = 0, o bloco é a identidade. No backward, a soma dá ao gradiente um caminho que não passa pelos pesos de F.',
      },
      {
        texto: 'O atalho corta pela metade o número de parâmetros do bloco',
        explicacao: 'As convs de F continuam com todos os seus pesos. A soma não tira nem põe parâmetros.',
      },
      {
        texto: 'A rede sorteia, a cada lote, quais camadas vai pular',
        explicacao: 'Não há sorteio na conexão residual. Os dois caminhos são calculados e somados.',
      },
      {
        texto: 'Somar x torna o bloco linear, e funções lineares treinam melhor',
        explicacao:
          'F continua com a sua ReLU. Se os blocos fossem lineares, a pilha inteira valeria por uma camada só.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl6-q7',
    enunciado: html`
      <p>
        Você tem 500 fotos de peças, em 3 categorias, e precisa de um classificador. Qual é o melhor ponto de partida?
      </p>
    `,
    alternativas: [
      {
        texto: 'Treinar do zero uma ResNet bem funda, por muitas épocas',
        explicacao:
          'Com milhões de pesos e 500 fotos, a rede tende a decorar o treino. Mais épocas não trazem informação nova.',
      },
      {
        texto: 'Achatar as fotos e treinar um MLP, que é um modelo mais simples',
        explicacao:
          'Sobre pixels, o MLP tem pesos demais e precisa aprender cada posição à parte. É o que mais sofre com poucos dados.',
      },
      {
        texto: 'Ajustar uma CNN pré-treinada inteira, com taxa de aprendizado alta',
        explicacao:
          'Passos grandes apagam o que a rede trouxe. O fine-tuning vem depois, e com uma taxa bem pequena.',
      },
      {
        texto: 'Congelar uma CNN pré-treinada e treinar uma nova camada final',
        explicacao:
          'Correta. A base já reconhece bordas, texturas e formas. As 500 fotos só precisam ajustar a pequena camada que escolhe entre as 3 categorias.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl6-q8',
    enunciado: html`
      <p>
        Uma imagem 28 × 28 passa por uma conv 3 × 3, sem padding e com stride 1, e depois por um max pooling 2 × 2 com
        stride 2. Qual é o lado final?
      </p>
    `,
    alternativas: [
      {
        texto: '12',
        explicacao: 'Esse valor sai de 28 − 3 = 25, sem o + 1 da fórmula. A conv dá 26.',
      },
      {
        texto: '13',
        explicacao: 'Correta. A conv dá 28 − 3 + 1 = 26, e o pooling, a metade.',
      },
      {
        texto: '14',
        explicacao: 'Seria o lado com padding 1, que manteria os 28. Sem padding, a conv perde 2.',
      },
      {
        texto: '26',
        explicacao: 'Esse é o lado depois da conv. O pooling ainda o divide por 2.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl6-q9',
    enunciado: html`
      <p>
        No projeto, as duas redes treinaram com o padrão nas colunas 0 a 2. Com ele nas colunas 5 a 7, a CNN acerta
        97,3%, e o MLP, 54,5%. De onde vem a diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'O MLP tem parâmetros de menos para representar os dois padrões',
        explicacao: 'Ele tem 3.265, contra 89 da CNN, e acerta 100% do treino. Capacidade não falta.',
      },
      {
        texto: 'O MLP parou cedo; com mais épocas, aprenderia as outras colunas',
        explicacao:
          'Nessas colunas, o treino só tem ruído. Rever as mesmas imagens não ensina nada sobre elas.',
      },
      {
        texto: 'A CNN passa o mesmo filtro em toda parte e guarda o máximo do mapa',
        explicacao:
          'Correta. O filtro responde ao padrão em qualquer posição, e o máximo global descarta a posição. No MLP, cada pixel tem os seus pesos.',
      },
      {
        texto: 'A CNN tem menos parâmetros, e qualquer rede pequena generalizaria assim',
        explicacao:
          'Um MLP pequeno continuaria com pesos presos a cada pixel. O que decide é o compartilhamento, e não só a contagem.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl6-q10',
    enunciado: html`
      <p>
        Uma rede tem, nesta ordem: conv 3 × 3, pool 2 × 2, conv 3 × 3, pool 2 × 2 e conv 3 × 3. As convs têm stride 1, e
        os poolings, stride 2. Qual é o lado do campo receptivo de um valor do último mapa?
      </p>
    `,
    alternativas: [
      {
        texto: '7 pixels',
        explicacao:
          'É o campo de três convs sem nada entre elas. Os poolings afastam os vizinhos e fazem o campo crescer mais depressa.',
      },
      {
        texto: '9 pixels',
        explicacao:
          'Essa conta soma k − 1 por camada: 1 + 2 + 1 + 2 + 1 + 2. Mas, depois de cada pooling, um passo no mapa vale o dobro de pixels.',
      },
      {
        texto: '28 pixels',
        explicacao:
          'Isso multiplica os 7 das três convs por 4. Cada pooling só dobra o que as camadas seguintes acrescentam.',
      },
      {
        texto: '18 pixels',
        explicacao:
          'Correta. 1 + 2 + 1 + 4 + 2 + 8 = 18. Cada camada soma k − 1 vezes a distância entre vizinhos, que dobra depois de cada pooling.',
      },
    ],
    correta: 3,
  },
];
