/*
 * Holds the lesson's fifteen multiple-choice questions as plain data, with no logic beyond the
 * html template tag on the statements. A question carries four alternatives, and each alternative
 * has its own explanation, so a wrong choice gets the reason it is wrong and often the concept it
 * really describes. The right answer is marked by position through correta, which ties the order
 * of the alternatives to that number.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The index correta counts from 0: in hc-q5 it is 2, the third alternative, "6". Reordering
 * alternatives means updating it, and the explanation at that index is the one that starts with
 * "Correta." The wrong numbers are results of nearby calculations, so changing a statement means
 * redoing them too. In hc-q5 the distances 4, 6, 3 and 5 give 3 as minimum, 4.5 as mean and 6 as
 * maximum; in hc-q13 an increase of 25 gives the height √50 ≈ 7.07. Some alternatives and
 * explanations contain code tags, so they are markup and not plain text.
 */
export const questoes: Questao[] = [
  {
    id: 'hc-q1',
    enunciado: html`<p>Como funciona o clustering hierárquico aglomerativo?</p>`,
    alternativas: [
      {
        texto: 'Começa com todos os pontos num grupo só e o divide, passo a passo, até isolar cada ponto',
        explicacao: 'Esse é o método divisivo, que constrói a árvore de cima para baixo.',
      },
      {
        texto: 'Começa com cada ponto sozinho e junta, a cada passo, os dois grupos mais próximos',
        explicacao:
          'Correta. Depois de n − 1 junções sobra um grupo só, e a sequência delas forma o dendrograma.',
      },
      {
        texto: 'Sorteia k centros e alterna entre atribuir os pontos e recalcular as médias',
        explicacao: 'Isso é o K-Means. O hierárquico não sorteia nada e não precisa de k para começar.',
      },
      {
        texto: 'Acha os pontos com muitos vizinhos e expande os grupos a partir deles',
        explicacao: 'Isso é o DBSCAN, que agrupa por densidade e deixa os pontos isolados como ruído.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hc-q2',
    enunciado: html`<p>Num dendrograma, o que indica a altura em que dois ramos se juntam?</p>`,
    alternativas: [
      {
        texto: 'O número de pontos que o novo grupo passa a ter',
        explicacao:
          'O tamanho fica na quarta coluna da matriz de <code>linkage</code>. Um único outlier pode entrar na junção mais alta de todas.',
      },
      {
        texto: 'A distância entre os dois grupos naquele momento',
        explicacao:
          'Correta. É a distância medida pela ligação escolhida. Junções baixas unem grupos parecidos; junções altas, grupos distantes.',
      },
      {
        texto: 'Quantas folhas separam os dois ramos no eixo horizontal',
        explicacao:
          'A ordem das folhas serve só ao desenho. Os dois ramos de qualquer junção podem trocar de lado sem mudar a árvore.',
      },
      {
        texto: 'A probabilidade de os dois grupos serem um só',
        explicacao:
          'O método não calcula probabilidades. A altura tem a unidade da distância e pode passar de 1.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hc-q3',
    enunciado: html`
      <p>
        Duas nuvens de pontos bem separadas são ligadas por uma fila fina de pontos. O que a ligação simples tende a
        fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ignorar a fila, porque ela tem poucos pontos perto do tamanho das nuvens',
        explicacao:
          'A ligação simples não conta pontos. Um único par próximo basta para ela juntar dois grupos.',
      },
      {
        texto: 'Unir as nuvens cedo, porque só olha o par de pontos mais próximo',
        explicacao:
          'Correta. É o encadeamento: cada ponto da fila está perto do seguinte, e o grupo atravessa de uma nuvem à outra em passos curtos.',
      },
      {
        texto: 'Partir a fila ao meio, porque só olha o par de pontos mais distante',
        explicacao:
          'Quem olha o par mais distante é a ligação completa, que costuma mesmo separar as duas nuvens.',
      },
      {
        texto: 'Marcar a fila como ruído e deixar as duas nuvens separadas',
        explicacao: 'O hierárquico não tem rótulo de ruído. Todo ponto entra em algum grupo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hc-q4',
    enunciado: html`<p>A cada passo, que par de grupos a ligação de Ward junta?</p>`,
    alternativas: [
      {
        texto: 'O que tem os dois pontos mais próximos, um de cada grupo',
        explicacao: 'Essa é a ligação simples.',
      },
      {
        texto: 'O que menos aumenta a variância dentro dos grupos',
        explicacao:
          'Correta. Ward escolhe a junção que menos aumenta a inércia. Saem grupos compactos e de tamanho parecido, e a distância tem que ser a euclidiana.',
      },
      {
        texto: 'O que tem as médias mais próximas, seja qual for o tamanho',
        explicacao:
          'Essa é a ligação do centroide. Ward também pesa os tamanhos, e por isso adia a junção de grupos grandes.',
      },
      {
        texto: 'O que tem a menor média das distâncias entre os seus pontos',
        explicacao: 'Essa é a ligação média, que aceita qualquer distância entre pontos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hc-q5',
    enunciado: html`
      <p>
        Numa reta, A = {1, 2} e B = {5, 7}. Qual é a distância entre A e B pela ligação completa?
      </p>
    `,
    alternativas: [
      {
        texto: '3',
        explicacao: 'É a distância do par mais próximo, 2 e 5: a da ligação simples.',
      },
      {
        texto: '4,5',
        explicacao: 'É a média de 4, 6, 3 e 5: a da ligação média.',
      },
      {
        texto: '6',
        explicacao: 'Correta. A ligação completa usa o par mais distante, 1 e 7.',
      },
      {
        texto: '1',
        explicacao:
          'É a distância entre 1 e 2, que estão os dois em A. A ligação só olha pares com um ponto de cada grupo.',
      },
    ],
    correta: 2,
  },
  {
    id: 'hc-q6',
    enunciado: html`
      <p>
        Por que o clustering hierárquico é uma má escolha para segmentar 1 milhão de clientes?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ele precisa de muitos inícios sorteados para achar uma boa árvore',
        explicacao: 'Não há início sorteado. Os mesmos dados dão a mesma árvore.',
      },
      {
        texto: 'Ele depende das distâncias entre todos os pares, um custo de pelo menos O(n²)',
        explicacao:
          'Correta. São cerca de 5 × 10¹¹ pares. Nessa escala, use o K-Means ou o <code>MiniBatchKMeans</code> e, se quiser a árvore, construa-a sobre os centros.',
      },
      {
        texto: 'Ele precisa reconstruir a árvore inteira para cada valor de k testado',
        explicacao: 'A árvore é construída uma vez só. Cortá-la em outro k é quase de graça.',
      },
      {
        texto: 'Ele só encontra grupos redondos, e uma base grande tem outras formas',
        explicacao:
          'A forma dos grupos depende da ligação, e não do número de linhas. O obstáculo é o custo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hc-q7',
    enunciado: html`
      <p>
        As cinco últimas junções de um dendrograma têm as alturas 1,2; 1,5; 1,9; 2,3 e 9,8. Quantos grupos elas sugerem?
      </p>
    `,
    alternativas: [
      {
        texto: '1',
        explicacao:
          'Ficar com um grupo é aceitar a junção de altura 9,8, que une duas partes muito distantes.',
      },
      {
        texto: '2',
        explicacao:
          'Correta. O grande salto vai de 2,3 a 9,8. Um corte ali desfaz só a última junção e deixa 2 grupos.',
      },
      {
        texto: '4',
        explicacao:
          'Quatro é o número de junções baixas da lista. Para ter 4 grupos, o corte passaria entre 1,5 e 1,9, onde não há salto.',
      },
      {
        texto: '5',
        explicacao:
          'O número de alturas listadas não é o de grupos. Cinco grupos pedem um corte entre 1,2 e 1,5.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hc-q8',
    enunciado: html`
      <p>
        Com k = 3, as ligações simples, completa e média dão um grupo enorme e dois grupos de um ponto só. Ward dá três
        grupos grandes. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Examinar os pontos isolados, que devem ser outliers ou casos raros',
        explicacao:
          'Correta. Pontos distantes de tudo são os últimos a se juntar e ocupam um grupo cada. Podem ser erros de cadastro ou os casos mais interessantes da base.',
      },
      {
        texto: 'Concluir que não há grupos, já que três das quatro ligações concordam',
        explicacao:
          'As três concordam porque sofrem do mesmo efeito. Os grupos podem estar dentro do ramo enorme, e aparecer num corte mais baixo.',
      },
      {
        texto: 'Ficar com Ward e concluir que a base não tem nenhum outlier',
        explicacao:
          'Ward pôs os pontos distantes dentro dos grupos grandes. Eles continuam lá, só que escondidos.',
      },
      {
        texto: 'Rodar as três ligações de novo, com outra semente, até equilibrar',
        explicacao: 'O método não sorteia nada. O resultado seria o mesmo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'hc-q9',
    enunciado: html`
      <p>
        Na ligação simples, dois pontos muito distantes acabam no mesmo grupo porque há um caminho de passos curtos
        entre eles. Como se chama esse efeito?
      </p>
    `,
    alternativas: [
      {
        texto: 'Vazamento',
        explicacao:
          'Vazamento é usar no treino uma informação que não existirá na hora de prever. Não tem a ver com ligações.',
      },
      {
        texto: 'Inversão',
        explicacao:
          'Inversão é uma junção mais baixa que a anterior. Acontece na ligação do centroide, e nunca na simples.',
      },
      {
        texto: 'Encadeamento',
        explicacao:
          'Correta. A ligação simples segue a árvore geradora mínima, em que só conta o maior passo do caminho, e não o comprimento total.',
      },
      {
        texto: 'Distância cofenética',
        explicacao:
          'É a altura em que dois pontos passam a ficar no mesmo grupo. É uma medida, e existe em qualquer ligação.',
      },
    ],
    correta: 2,
  },
  {
    id: 'hc-q10',
    enunciado: html`
      <p>
        As alturas das últimas junções de uma árvore de Ward sobem aos poucos, sem nenhum salto que se destaque. O que
        isso sugere?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que há muitos grupos bem separados, um para cada junção',
        explicacao:
          'Grupos bem separados dariam um salto entre as junções de dentro deles e as junções entre eles.',
      },
      {
        texto: 'Que os dados talvez não tenham uma divisão nítida em grupos',
        explicacao:
          'Correta. O algoritmo sempre devolve uma árvore, até para puro ruído. Cortá-la pode ser útil, mas não revela uma divisão natural.',
      },
      {
        texto: 'Que o algoritmo parou antes de convergir',
        explicacao: 'Não há convergência a esperar. Ele faz exatamente n − 1 junções e termina.',
      },
      {
        texto: 'Que o melhor corte é em 2, logo abaixo da maior altura',
        explicacao:
          'Alguma junção sempre é a mais alta. O que indica um corte é o salto, e aqui não há nenhum.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hc-q11',
    enunciado: html`
      <p>
        Duas fábricas têm a mesma curva de consumo ao longo do dia, mas uma consome 10 vezes mais que a outra. Cada
        fábrica é uma linha, e cada hora, uma coluna. Como fazer com que fiquem no mesmo grupo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Padronizar cada coluna com o <code>StandardScaler</code> antes de agrupar',
        explicacao:
          'Isso iguala a escala das horas. A fábrica grande continua acima da pequena em todas elas.',
      },
      {
        texto: 'Trocar a distância euclidiana pela de Manhattan, que não eleva ao quadrado',
        explicacao: 'A de Manhattan também soma as diferenças hora a hora, e todas elas são grandes.',
      },
      {
        texto: 'Manter os dados como estão e trocar a ligação média pela de Ward',
        explicacao:
          'A ligação diz como combinar as distâncias entre pontos. As duas fábricas continuam longe uma da outra.',
      },
      {
        texto: 'Usar a distância de correlação, ou padronizar cada linha',
        explicacao:
          'Correta. As duas saídas descartam o tamanho e ficam com a forma. Curvas proporcionais têm correlação 1 e distância zero.',
      },
    ],
    correta: 3,
  },
  {
    id: 'hc-q12',
    enunciado: html`
      <p>
        A matriz de distâncias de 4.000 pontos ocupa 64 MB. Quanto ocupa, mais ou menos, a de 8.000?
      </p>
    `,
    alternativas: [
      {
        texto: '128 MB',
        explicacao: 'Seria assim se houvesse um valor por ponto. Há um valor por par de pontos.',
      },
      {
        texto: '256 MB',
        explicacao: 'Correta. São n(n − 1)/2 pares. Dobrar n multiplica esse número por cerca de 4.',
      },
      {
        texto: '512 MB',
        explicacao:
          'Multiplicar por 8 seria um crescimento cúbico. O número de pares cresce com o quadrado de n.',
      },
      {
        texto: '64 MB',
        explicacao:
          'A matriz tem uma distância para cada par de linhas. Ela não muda com o número de colunas, mas cresce com o de pontos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hc-q13',
    enunciado: html`
      <p>
        Ward junta dois grupos de 2 pontos cada, cujas médias estão a uma distância de 5. Quanto a inércia aumenta?
      </p>
    `,
    alternativas: [
      {
        texto: '5',
        explicacao: 'Essa é a distância entre as médias. A inércia é uma soma de quadrados.',
      },
      {
        texto: '7,07',
        explicacao: 'Essa é a altura que o scipy desenha, √(2Δ), e não o aumento Δ.',
      },
      {
        texto: '25',
        explicacao: 'Correta. Δ = (2 × 2 / (2 + 2)) × 5² = 25.',
      },
      {
        texto: '100',
        explicacao: 'Faltou dividir pelo total de pontos: o fator é 2 × 2 / 4, e não 2 × 2.',
      },
    ],
    correta: 2,
  },
  {
    id: 'hc-q14',
    enunciado: html`
      <p>
        Ao refazer um agrupamento em várias subamostras, o ARI médio com o original é 0,99. Os quatro grupos têm 196, 1,
        1 e 1 pontos. Qual é a melhor leitura?
      </p>
    `,
    alternativas: [
      {
        texto: 'É um ótimo agrupamento, pois a estabilidade é quase perfeita',
        explicacao:
          'É fácil repetir uma resposta que põe quase todos no mesmo grupo. A estabilidade sozinha não basta.',
      },
      {
        texto: 'Há um erro na conta, pois grupos tão desiguais não podem ser estáveis',
        explicacao:
          'Podem. Os mesmos pontos isolados ficam de fora em quase toda subamostra em que aparecem.',
      },
      {
        texto: 'É estável, mas pouco útil: quase não divide os dados',
        explicacao:
          'Correta. O corte só separou três pontos soltos. Leia a estabilidade sempre junto com os tamanhos dos grupos.',
      },
      {
        texto: 'Está provado que os 196 pontos não têm nenhum subgrupo',
        explicacao:
          'Só se sabe que este corte, com esta ligação, não os separou. Outra ligação ou um corte mais baixo pode achar subgrupos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'hc-q15',
    enunciado: html`
      <p>
        A diretoria quer ver 4 famílias de clientes, e a equipe técnica, 5. Qual é a vantagem de cortar uma mesma árvore
        duas vezes, em vez de rodar o K-Means com k = 4 e com k = 5?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os níveis se encaixam: cada um dos 5 grupos cabe inteiro num dos 4',
        explicacao:
          'Correta. Baixar o corte só parte um grupo em dois. As duas execuções do K-Means são independentes, e um grupo de uma pode ficar repartido na outra.',
      },
      {
        texto: 'Os dois cortes têm sempre uma inércia menor que a do K-Means',
        explicacao:
          'Ward nunca desfaz uma junção, e o K-Means pode mover pontos. É comum que o K-Means chegue a uma inércia menor.',
      },
      {
        texto: 'Os grupos dos dois cortes saem todos do mesmo tamanho',
        explicacao: 'Nenhuma ligação garante isso. A simples costuma dar tamanhos muito desiguais.',
      },
      {
        texto: 'A árvore usa menos memória que as duas execuções juntas',
        explicacao: 'É o contrário: a árvore costuma guardar as distâncias entre todos os pares.',
      },
    ],
    correta: 0,
  },
];
