/*
 * Holds the topic's multiple-choice questions as plain data, with an explanation for every
 * alternative, right or wrong. Statements go through the `html` tag because they carry markup;
 * alternatives and explanations are ordinary strings. Measured figures are typed by hand here,
 * although some also appear in the theory: the 2,3 false groups per chapa, which the theory reads
 * from `medidas`, and the 22 fragments with 31% coverage. If the simulations change, these
 * sentences must be updated separately.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based position in `alternativas`: in db-q1 the value 1 means the second
 * option. Reordering options means changing it too, and the right option is also the one whose
 * explanation opens with "Correta.". Numbers in the statements are tuned to the edge cases: in
 * db-q3 the distance from 3 to 4,5 equals eps exactly and still counts. In db-q11, μ goes from
 * 0.5585 with 500 points to 1.117 with 1,000; P(N ≥ 5) rises from about 0.00028 to 0.0058, hence
 * 0,14 and 5,8 expected núcleos.
 */
export const questoes: Questao[] = [
  {
    id: 'db-q1',
    enunciado: html`<p>Quais são os dois parâmetros principais do DBSCAN?</p>`,
    alternativas: [
      {
        texto: 'O número de grupos (k) e o número de tentativas (n_init)',
        explicacao:
          'Esses são do K-Means. No DBSCAN, o número de grupos é um resultado, e não há sorteio no início.',
      },
      {
        texto: 'O raio da vizinhança (eps) e quantos pontos a tornam densa (min_samples)',
        explicacao: 'Correta. Os dois juntos dizem o que é uma região densa. O número de grupos sai daí.',
      },
      {
        texto: 'O raio de cada grupo (eps) e o menor tamanho que um grupo pode ter (min_samples)',
        explicacao:
          'eps é o raio em volta de cada ponto, e um grupo pode ser muito maior que ele. min_samples conta vizinhos de um ponto, não o tamanho do grupo.',
      },
      {
        texto: 'O número de grupos (k) e a fração de pontos que será ruído',
        explicacao: 'Nenhum dos dois é pedido. Ambos são consequência da densidade que você definiu.',
      },
    ],
    correta: 1,
  },
  {
    id: 'db-q2',
    enunciado: html`<p>Depois do ajuste, alguns pontos têm o rótulo −1. O que eles são?</p>`,
    alternativas: [
      {
        texto: 'Ruído: não são núcleos nem estão ao alcance de um',
        explicacao: 'Correta. A vizinhança deles não é densa, e não há nenhum núcleo a até eps.',
      },
      {
        texto: 'Bordas: estão no limite entre dois grupos, e o algoritmo não soube decidir',
        explicacao:
          'Uma borda entra no grupo de um núcleo vizinho. Se há dois grupos ao alcance, ela fica com um deles.',
      },
      {
        texto: 'O último grupo, que o Python numera a partir do fim',
        explicacao: 'O −1 lembra os índices do Python, mas aqui é só a marca de quem não tem grupo.',
      },
      {
        texto: 'Pontos com valores ausentes, que ficaram fora da conta',
        explicacao:
          'Com valores ausentes, o ajuste dá erro. O −1 vem de uma conta feita, e o resultado foi: isolado.',
      },
    ],
    correta: 0,
  },
  {
    id: 'db-q3',
    enunciado: html`
      <p>
        Os pontos 1, 2, 3, 4,5 e 10 estão numa reta. Com eps = 1,5 e min_samples = 3, o que é o ponto 4,5?
      </p>
    `,
    alternativas: [
      {
        texto: 'Núcleo, porque está a 1,5 de outro ponto do grupo',
        explicacao: 'Para ser núcleo, precisaria de 3 pontos a até 1,5. Tem 2: ele mesmo e o 3.',
      },
      {
        texto: 'Borda, porque tem só 2 pontos no raio, mas um deles, o 3, é núcleo',
        explicacao:
          'Correta. O 3 tem três pontos a até 1,5: o 2, ele mesmo e o 4,5. Isso faz dele um núcleo.',
      },
      {
        texto: 'Ruído, porque tem só 2 pontos no raio, e o mínimo é 3',
        explicacao: 'Isso só diz que ele não é núcleo. Ainda falta ver se há um núcleo ao alcance, e há.',
      },
      {
        texto: 'Ruído, porque a distância até o 3 é igual a eps, e não menor',
        explicacao: 'Uma distância igual a eps conta: a vizinhança é de quem está a até eps.',
      },
    ],
    correta: 1,
  },
  {
    id: 'db-q4',
    enunciado: html`<p>Qual é a principal vantagem do DBSCAN sobre o K-Means?</p>`,
    alternativas: [
      {
        texto: 'Ele não precisa de parâmetros e descobre sozinho a densidade certa',
        explicacao: 'Ele não pede o número de grupos, mas eps e min_samples são escolhas suas e mudam tudo.',
      },
      {
        texto: 'Ele acha grupos de qualquer forma e separa o ruído, sem pedir o número de grupos',
        explicacao: 'Correta. O K-Means divide o espaço em células convexas e põe todo ponto em algum grupo.',
      },
      {
        texto: 'Ele é mais rápido, porque não calcula distâncias entre os pontos',
        explicacao:
          'Ele vive de distâncias: procura os vizinhos de cada ponto. Com muitos dados, o K-Means costuma ganhar.',
      },
      {
        texto: 'Ele lida melhor com grupos de densidades muito diferentes',
        explicacao: 'Essa é uma fraqueza dele: um eps só define uma densidade só.',
      },
    ],
    correta: 1,
  },
  {
    id: 'db-q5',
    enunciado: html`
      <p>Os dados têm um grupo muito denso e outro bem espalhado. Por que o DBSCAN tem dificuldade?</p>
    `,
    alternativas: [
      {
        texto: 'Um eps só não serve às duas densidades',
        explicacao:
          'Correta. Pequeno, ele desfaz o grupo espalhado. Grande, pode juntar ao grupo denso o que está perto dele. OPTICS e HDBSCAN lidam melhor com isso.',
      },
      {
        texto: 'Ele supõe que os grupos têm o mesmo número de pontos',
        explicacao:
          'O tamanho não importa. Um grupo de 50 pontos e outro de 5.000 convivem bem se a densidade for parecida.',
      },
      {
        texto: 'O grupo espalhado nunca tem núcleos, seja qual for o eps',
        explicacao: 'Com um eps grande o bastante, ele tem. O problema é o que esse eps faz com o resto.',
      },
      {
        texto: 'Ele supõe grupos redondos, e um grupo espalhado não é',
        explicacao: 'O DBSCAN não supõe forma nenhuma. O que atrapalha é a diferença de densidade.',
      },
    ],
    correta: 0,
  },
  {
    id: 'db-q6',
    enunciado: html`<p>Você aumenta muito o eps, sem mexer em min_samples. O que tende a acontecer?</p>`,
    alternativas: [
      {
        texto: 'Quase todos os pontos viram ruído',
        explicacao: 'É o contrário: isso acontece com um eps pequeno demais, em que ninguém tem vizinhos.',
      },
      {
        texto: 'Os grupos se juntam, até sobrar um só',
        explicacao: 'Correta. Com um raio grande, núcleos de grupos diferentes passam a se alcançar.',
      },
      {
        texto: 'Cada grupo se quebra em vários pedaços',
        explicacao: 'Pedaços aparecem quando o raio é pequeno e não vence os vazios dentro de um grupo.',
      },
      {
        texto: 'Nada muda, porque quem define os grupos é min_samples',
        explicacao: 'A densidade depende dos dois: quantos pontos, e dentro de que raio.',
      },
    ],
    correta: 1,
  },
  {
    id: 'db-q7',
    enunciado: html`<p>Que gráfico ajuda a escolher o eps?</p>`,
    alternativas: [
      {
        texto: 'O da inércia para cada número de grupos, no cotovelo',
        explicacao: 'Esse ajuda a escolher k no K-Means. O DBSCAN não tem centroides nem inércia.',
      },
      {
        texto: 'O da distância de cada ponto ao k-ésimo vizinho, em ordem, no joelho',
        explicacao: 'Correta. Antes do joelho estão os pontos de regiões densas; depois dele, os isolados.',
      },
      {
        texto: 'O histograma das distâncias entre todos os pares, na média',
        explicacao:
          'A maioria dos pares não é de vizinhos. A média fica muito acima da distância entre vizinhos.',
      },
      {
        texto: 'O da silhueta para cada eps, no ponto mais alto',
        explicacao: 'A silhueta dos pontos agrupados pode premiar um eps que descarta metade dos dados.',
      },
    ],
    correta: 1,
  },
  {
    id: 'db-q8',
    enunciado: html`<p>Por que um grupo para de crescer quando chega a uma borda?</p>`,
    alternativas: [
      {
        texto: 'Porque a borda não tem nenhum vizinho além do núcleo que a alcançou',
        explicacao:
          'Ela pode ter outros vizinhos, até de outro grupo. Só não tem o bastante para ser núcleo.',
      },
      {
        texto: 'Porque nada é alcançável a partir dela: só os núcleos estendem o grupo',
        explicacao: 'Correta. O alcance direto exige que o ponto de partida seja um núcleo.',
      },
      {
        texto: 'Porque o grupo chegou ao tamanho máximo, dado por min_samples',
        explicacao: 'min_samples é um mínimo de vizinhos. Não existe tamanho máximo para um grupo.',
      },
      {
        texto: 'Porque a borda está a mais de eps do centro do grupo',
        explicacao: 'O DBSCAN não usa centro. Um grupo comprido tem pontos a muitos eps uns dos outros.',
      },
    ],
    correta: 1,
  },
  {
    id: 'db-q9',
    enunciado: html`<p>Com min_samples = 2, o DBSCAN dá o mesmo resultado que outro método. Qual?</p>`,
    alternativas: [
      {
        texto: 'O K-Means com k = 2',
        explicacao: 'min_samples = 2 não quer dizer dois grupos. Pode haver qualquer número deles.',
      },
      {
        texto: 'O clustering hierárquico com ligação completa, cortado na altura eps',
        explicacao:
          'A ligação completa olha o par mais distante e limita o diâmetro do grupo. O DBSCAN só olha os vizinhos próximos.',
      },
      {
        texto: 'A ligação simples cortada na altura eps, com os pontos sozinhos como ruído',
        explicacao:
          'Correta. Todo ponto com um vizinho é núcleo, e a regra passa a ser: ligue quem está a até eps.',
      },
      {
        texto: 'O HDBSCAN com min_cluster_size = 2',
        explicacao: 'O HDBSCAN escolhe uma altura de corte para cada ramo. Aqui a altura é uma só, eps.',
      },
    ],
    correta: 2,
  },
  {
    id: 'db-q10',
    enunciado: html`
      <p>
        Dois grupos estão ligados por uma fila de pontos, um a cada 0,2. Com eps = 0,25, cada ponto da fila tem 3 pontos no
        raio, contando ele mesmo. Qual é o menor min_samples que desfaz a ponte?
      </p>
    `,
    alternativas: [
      {
        texto: '2',
        explicacao: 'Com 2, basta um vizinho para ser núcleo. A fila inteira liga os dois grupos.',
      },
      {
        texto: '3',
        explicacao: 'Os pontos da fila têm exatamente 3, e o mínimo conta: continuam sendo núcleos.',
      },
      {
        texto: '4',
        explicacao:
          'Correta. Com 3 pontos no raio, os da fila deixam de ser núcleos e não passam o grupo adiante.',
      },
      {
        texto: '8',
        explicacao:
          'Também desfaz a ponte, mas não é o menor. E um valor mais alto que o preciso come as beiradas dos grupos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'db-q11',
    enunciado: html`
      <p>
        Os dados têm um fundo de pontos espalhados por igual. A densidade desse fundo dobra, e você mantém eps e min_samples.
        O que esperar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada muda, porque pontos espalhados por igual nunca formam grupos',
        explicacao:
          'O acaso também junta pontos. Com mais deles, é mais comum haver min_samples dentro de um raio.',
      },
      {
        texto: 'Mais núcleos por acaso e, talvez, grupos falsos',
        explicacao:
          'Correta. μ = λπeps² dobra, e a chance de ter muitos vizinhos cresce bem mais que o dobro.',
      },
      {
        texto: 'Mais ruído e menos grupos, porque o fundo esconde os grupos reais',
        explicacao:
          'Nenhum núcleo deixa de ser núcleo quando chegam mais pontos. O risco é o fundo se juntar aos grupos.',
      },
      {
        texto: 'O dobro de núcleos por acaso, já que há o dobro de pontos',
        explicacao:
          'Cresce muito mais. Na chapa do artigo, com eps = 40 e min_samples = 6, foi de 0,14 para 5,8 núcleos esperados.',
      },
    ],
    correta: 1,
  },
  {
    id: 'db-q12',
    enunciado: html`
      <p>Você escolhe o eps de maior silhueta, calculada só nos pontos agrupados. Qual é o risco?</p>
    `,
    alternativas: [
      {
        texto: 'Premiar um eps que descartou muitos pontos como ruído',
        explicacao:
          'Correta. No caso medido, a maior silhueta veio de 22 fragmentos, com só 31% dos pontos agrupados. Olhe também a cobertura.',
      },
      {
        texto: 'Escolher sempre o maior eps, que junta tudo num grupo só',
        explicacao: 'Com um grupo só, a silhueta nem existe. O erro costuma ir para o outro lado.',
      },
      {
        texto: 'Nenhum: sem o ruído, a silhueta mede só a qualidade dos grupos',
        explicacao:
          'Quem joga fora os pontos difíceis melhora a nota dos que ficam. A conta precisa dizer quantos ficaram.',
      },
      {
        texto: 'Favorecer grupos em forma de lua, que têm silhueta alta',
        explicacao:
          'É o contrário: a silhueta favorece grupos compactos e dá nota baixa a luas bem separadas.',
      },
    ],
    correta: 0,
  },
  {
    id: 'db-q13',
    enunciado: html`
      <p>
        De 900 pontos em três grupos reais, o DBSCAN transformou um grupo inteiro, de 300 pontos, em ruído. Mesmo assim, o ARI
        foi 1,00. Como?
      </p>
    `,
    alternativas: [
      {
        texto: 'O ARI ignora os pontos com rótulo −1 e só avalia os outros',
        explicacao:
          'A função não sabe o que −1 significa. Para ignorá-los, é você quem precisa tirá-los antes.',
      },
      {
        texto: 'O ARI só compara o número de grupos, e três rótulos apareceram',
        explicacao: 'Ele compara pares de pontos: se estão juntos ou separados nas duas divisões.',
      },
      {
        texto: 'Perder 300 de 900 pontos custa pouco, porque os outros 600 estão certos',
        explicacao: 'Um terço dos pontos errados derrubaria o ARI. Aqui ele não viu erro nenhum nesses 300.',
      },
      {
        texto: 'Para o ARI, −1 é mais um grupo, e ele coincidiu com o grupo perdido',
        explicacao: 'Correta. Meça também quantos pontos reais viraram ruído.',
      },
    ],
    correta: 3,
  },
  {
    id: 'db-q14',
    enunciado: html`<p>O que a distância de alcance mútuo do HDBSCAN faz?</p>`,
    alternativas: [
      {
        texto: 'Aproxima os pontos de regiões ralas, para que eles também formem grupos',
        explicacao: 'Ela nunca é menor que a distância comum: é um máximo que a inclui. Só pode afastar.',
      },
      {
        texto: 'Afasta os pontos de regiões ralas: é o máximo entre c(a), c(b) e d(a, b)',
        explicacao:
          'Correta. Quem está isolado tem c grande e fica longe de todos. Assim, uma fila rala liga menos.',
      },
      {
        texto: 'Troca a distância pela média de c(a), c(b) e d(a, b), para suavizar o ruído',
        explicacao:
          'É o máximo, não a média. Basta um dos dois pontos estar numa região rala para a distância crescer.',
      },
      {
        texto: 'Conta quantos vizinhos dois pontos têm em comum',
        explicacao: 'Isso é outra medida, usada em outros métodos. Aqui só entram distâncias.',
      },
    ],
    correta: 1,
  },
  {
    id: 'db-q15',
    enunciado: html`
      <p>No projeto guiado, o HDBSCAN foi aplicado a chapas sem nenhum defeito agrupado. O que se mediu?</p>
    `,
    alternativas: [
      {
        texto: 'Ele não achou grupo nenhum, porque sabe reconhecer dados sem estrutura',
        explicacao: 'Ele procura o que é mais denso que os arredores, e o acaso sempre produz algo assim.',
      },
      {
        texto: 'Ele pôs todos os pontos num único grupo, que era o fundo',
        explicacao:
          'Por padrão, o HDBSCAN não aceita um grupo único com todos os pontos. Ele achou pedaços do fundo.',
      },
      {
        texto: 'Ele inventou 2,3 grupos por chapa, em média, e um filtro de densidade os removeu',
        explicacao: 'Correta. Por isso se mede o método também em dados sem grupos, antes de confiar nele.',
      },
      {
        texto: 'Ele inventou 2,3 grupos por chapa, em média, e só um eps menor os removeu',
        explicacao:
          'Os grupos falsos apareceram, mas o HDBSCAN não pede um eps. Quem os removeu foi o filtro.',
      },
    ],
    correta: 2,
  },
];
