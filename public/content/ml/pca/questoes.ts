/*
 * Holds the topic's quiz as static data: multiple-choice questions whose options each carry their
 * own explanation, so a wrong pick can be answered with the reason it is wrong. The statements go
 * through the html template tag, while options and explanations are ordinary strings, some with
 * inline code markup in them. The answer is stored as a position in the option list, which ties it
 * to the order of the options. Many figures repeat results quoted in the theory article as
 * literals, so the two texts have to be changed together.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta counts from zero: in pca-q9 the discarded eigenvalues give 0.6 + 0.4 = 1, that
 * option is third, and the stored value is 2. Reordering or inserting options means updating it,
 * and the explanation at that position is the one that opens with "Correta." Ids run from pca-q1
 * to pca-q15 without repeats. Options that contain code markup would show raw tags if rendered as
 * escaped text. The eigenvalues in pca-q14 are typed in, whereas the theory prints those of PC2
 * and PC3 from the project's measurements, so new measurements must be copied here by hand.
 */
export const questoes: Questao[] = [
  {
    id: 'pca-q1',
    enunciado: html`<p>O que são as componentes principais?</p>`,
    alternativas: [
      {
        texto: 'As features de maior variância, escolhidas entre as colunas originais',
        explicacao:
          'Isso é seleção de features. Uma componente mistura todas as colunas, cada uma com um peso.',
      },
      {
        texto: 'Combinações lineares das features, sem correlação entre si e em ordem de variância',
        explicacao:
          'Correta. Cada componente é uma soma das features com pesos. A primeira tem a maior variância possível.',
      },
      {
        texto: 'Os centros dos grupos que existem nos dados, do maior para o menor',
        explicacao: 'Esses são os centroides do K-Means. O PCA acha direções, não grupos.',
      },
      {
        texto: 'As combinações de features que têm a maior correlação com o alvo',
        explicacao: 'O PCA nunca vê o alvo. Quem procura direções que variam com y é o PLS.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q2',
    enunciado: html`<p>Uma tabela tem a renda em reais e a idade em anos. Por que padronizar antes do PCA?</p>`,
    alternativas: [
      {
        texto: 'Porque o PCA só funciona quando cada coluna tem distribuição normal',
        explicacao: 'O PCA não exige normalidade, e padronizar não muda a forma da distribuição.',
      },
      {
        texto: 'Porque a renda, com números muito maiores, dominaria a primeira componente',
        explicacao:
          'Correta. O PCA segue a variância, e a da renda é enorme só por causa da unidade. Padronizadas, as duas pesam igual.',
      },
      {
        texto: 'Porque a padronização tira a correlação entre a renda e a idade',
        explicacao: 'Ela não muda a correlação. É dessa correlação que o PCA tira proveito.',
      },
      {
        texto: 'Porque valores negativos impediriam o cálculo da covariância',
        explicacao: 'A covariância aceita negativos, e a própria padronização cria vários.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q3',
    enunciado: html`
      <p>
        Quatro componentes explicam 0,60, 0,25, 0,10 e 0,05 da variância. Quantas são necessárias para guardar pelo menos 90%?
      </p>
    `,
    alternativas: [
      { texto: 'Duas', explicacao: 'As duas primeiras somam 0,60 + 0,25 = 0,85. Falta um pouco.' },
      { texto: 'Três', explicacao: 'Correta. 0,60 + 0,25 + 0,10 = 0,95, e com duas seriam só 0,85.' },
      {
        texto: 'Quatro',
        explicacao: 'Quatro guardam 100%. A pergunta é pelo menor número que chega a 90%, e três já chegam.',
      },
      {
        texto: 'Nenhuma quantidade serve, porque nenhuma componente explica 90% sozinha',
        explicacao: 'As frações se somam: o que conta é a variância acumulada.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q4',
    enunciado: html`
      <p>Um gráfico de t-SNE mostra dois grupos bem distantes, e um parece o dobro do outro. O que dá para concluir?</p>
    `,
    alternativas: [
      {
        texto: 'Que os dois grupos são muito diferentes, porque estão longe um do outro',
        explicacao:
          'O t-SNE preserva vizinhos, não distâncias longas. O espaço entre os grupos não mede nada.',
      },
      {
        texto: 'Pouco além de que parece haver grupos de vizinhos, a conferir nos dados originais',
        explicacao: 'Correta. Nem a distância entre os grupos nem o tamanho aparente deles são confiáveis.',
      },
      {
        texto: 'Que o grupo maior tem mais variância nos dados originais',
        explicacao: 'O t-SNE estica regiões densas e encolhe as espalhadas. O tamanho no desenho se perde.',
      },
      {
        texto: 'Que o eixo horizontal é a direção de maior variância',
        explicacao: 'Isso vale para a PC1 num gráfico de PCA. Os eixos do t-SNE não têm significado.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q5',
    enunciado: html`
      <p>Qual parâmetro do t-SNE diz, mais ou menos, quantos vizinhos cada ponto leva em conta?</p>
    `,
    alternativas: [
      {
        texto: '<code>perplexity</code>',
        explicacao: 'Correta. Os valores típicos vão de 5 a 50, e vale a pena comparar alguns.',
      },
      {
        texto: '<code>n_components</code>',
        explicacao: 'Esse é o número de dimensões do resultado, quase sempre 2.',
      },
      {
        texto: '<code>n_clusters</code>',
        explicacao: 'Esse é o número de grupos do K-Means. O t-SNE não forma grupos.',
      },
      {
        texto: '<code>explained_variance_ratio_</code>',
        explicacao: 'Esse é um resultado do PCA, a variância explicada por componente, e não um parâmetro.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pca-q6',
    enunciado: html`<p>Que vantagem o UMAP costuma ter sobre o t-SNE?</p>`,
    alternativas: [
      {
        texto: 'É linear, e por isso cada eixo pode ser lido pelas cargas das features',
        explicacao: 'O UMAP também é não linear. Quem tem cargas para ler é o PCA.',
      },
      {
        texto: 'É mais rápido, guarda mais da estrutura global e tem <code>transform</code>',
        explicacao: 'Correta. Com <code>transform</code>, dá para pôr pontos novos numa projeção já feita.',
      },
      {
        texto: 'Não tem parâmetros, e por isso dá sempre o mesmo desenho',
        explicacao: 'Ele tem <code>n_neighbors</code> e <code>min_dist</code>, e os dois mudam o desenho.',
      },
      {
        texto: 'Já vem no scikit-learn, enquanto o t-SNE precisa de outra biblioteca',
        explicacao: 'É o contrário: o t-SNE está no scikit-learn, e o UMAP vem na biblioteca umap-learn.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q7',
    enunciado: html`
      <p>
        Um colega quer usar as duas coordenadas do t-SNE como features de um modelo que vai avaliar clientes novos todo dia. Por
        que isso não funciona?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque duas features são poucas para qualquer modelo de classificação',
        explicacao: 'Às vezes duas bastam. O problema é não conseguir calculá-las para um cliente novo.',
      },
      {
        texto: 'Porque o t-SNE não tem <code>transform</code>, e refazer o mapa muda as coordenadas de todos',
        explicacao:
          'Correta. O cliente novo não tem lugar no mapa antigo, e num mapa refeito o que o modelo aprendeu já não vale.',
      },
      {
        texto: 'Porque as coordenadas do t-SNE não foram padronizadas antes de entrar no modelo',
        explicacao: 'Padronizá-las é fácil, e não resolve: ainda falta a coordenada do cliente novo.',
      },
      {
        texto: 'Porque o t-SNE usa o alvo, que ainda não existe para um cliente novo',
        explicacao: 'O t-SNE não usa o alvo. Ele só olha as features.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q8',
    enunciado: html`
      <p>Por que a direção de maior variância é também a que dá o menor erro de reconstrução?</p>
    `,
    alternativas: [
      {
        texto: 'Porque ‖x‖² = projeção² + resíduo², e ‖x‖² não depende da direção',
        explicacao:
          'Correta. É o teorema de Pitágoras: com a soma fixa, se uma parte cresce, a outra diminui.',
      },
      {
        texto: 'Porque a padronização deixa as duas contas com o mesmo valor',
        explicacao: 'A igualdade vale com ou sem padronizar. Basta que os dados estejam centrados.',
      },
      {
        texto: 'Porque o PCA ajusta as duas coisas ao mesmo tempo, por tentativa',
        explicacao: 'Não há tentativa. Os autovetores da covariância resolvem os dois problemas de uma vez.',
      },
      {
        texto: 'Porque os resíduos são sempre zero na direção da primeira componente',
        explicacao:
          'O resíduo é perpendicular à componente, mas não é zero. Seria zero se todos os pontos estivessem numa reta.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pca-q9',
    enunciado: html`
      <p>
        Os autovalores são 5, 3, 1, 0,6 e 0,4. Você guarda 3 componentes. Quanto é o erro quadrático total da reconstrução,
        dividido por n − 1?
      </p>
    `,
    alternativas: [
      { texto: '9', explicacao: '5 + 3 + 1 = 9 é a variância que ficou. O erro é a que saiu.' },
      { texto: '0,4', explicacao: 'Esse é só o último autovalor. O quarto, 0,6, também foi descartado.' },
      { texto: '1', explicacao: 'Correta. O erro é a soma dos autovalores descartados: 0,6 + 0,4 = 1.' },
      { texto: '10', explicacao: 'Essa é a variância total. Seria o erro se nenhuma componente ficasse.' },
    ],
    correta: 2,
  },
  {
    id: 'pca-q10',
    enunciado: html`
      <p>
        Nos dados de vinhos sem padronizar, a PC1 explica 99,8% da variância, e um classificador com 2 componentes acerta 67%.
        Com os dados padronizados, a PC1 explica 36%, e ele acerta 96%. Como se explica isso?
      </p>
    `,
    alternativas: [
      {
        texto: 'A padronização criou informação que não estava nos dados originais',
        explicacao: 'Ela só muda a escala. A informação já estava lá, em colunas que o PCA ignorava.',
      },
      {
        texto: 'Os 99,8% vinham da escala de uma só coluna, e não de informação útil',
        explicacao:
          'Correta. A PC1 era quase só a coluna <code>proline</code>, a de números maiores. Variância explicada alta não é sinal de qualidade.',
      },
      {
        texto: 'Com 99,8% da variância, o classificador decorou os dados de treino',
        explicacao: 'Com duas componentes há pouco para decorar. Faltou informação, não sobrou.',
      },
      {
        texto: 'Os 36% estão errados: mais variância explicada dá sempre mais acurácia',
        explicacao: 'O PCA não vê as classes. Uma direção pode variar muito e não separar nada.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q11',
    enunciado: html`
      <p>
        O PCA guardou 99,2% da variância, mas a acurácia do classificador caiu de 93% para 50%. O que aconteceu?
      </p>
    `,
    alternativas: [
      {
        texto: 'O classificador precisava de mais iterações para aprender com as componentes',
        explicacao: 'Com 50% em duas classes, ele está chutando. Não há nas componentes o que aprender.',
      },
      {
        texto: 'O que separa as classes estava numa direção de pouca variância, que foi descartada',
        explicacao: 'Correta. O PCA não vê y: os 0,8% que saíram tinham todo o sinal.',
      },
      {
        texto: 'As componentes ficaram correlacionadas entre si e confundiram o classificador',
        explicacao: 'As componentes nunca têm correlação entre si nos dados do ajuste.',
      },
      {
        texto: 'Guardar 99,2% foi demais, e o ruído que sobrou escondeu o sinal',
        explicacao:
          'Com todas as colunas, a acurácia era de 93%. O problema foi o que saiu, não o que ficou.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q12',
    enunciado: html`
      <p>
        Os dados têm 3 fatores reais e muito ruído. A regra dos 90% pede 16 componentes. Como a análise paralela chega a 3?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela compara cada autovalor com o que ruído puro, do mesmo tamanho, daria',
        explicacao: 'Correta. Só ficam as componentes que passam do que o acaso já produz.',
      },
      {
        texto: 'Ela guarda os autovalores maiores que 1, o valor médio de uma coluna padronizada',
        explicacao:
          'Essa é a regra de Kaiser. Ruído puro também dá autovalores acima de 1, e ela os guardaria.',
      },
      {
        texto: 'Ela reparte o cálculo entre vários processadores e fica com o resultado mais comum',
        explicacao: 'O nome não fala de computação. "Paralela" é a análise do ruído, feita ao lado da real.',
      },
      {
        texto: 'Ela testa vários k num classificador e fica com o de maior acurácia',
        explicacao: 'Isso é validação cruzada, que precisa de y. A análise paralela só usa as features.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pca-q13',
    enunciado: html`
      <p>Uma leitura do compressor tem T² normal e SPE muito acima do limite. O que isso indica?</p>
    `,
    alternativas: [
      {
        texto: 'A máquina está com carga muito alta, mas funciona como sempre',
        explicacao: 'Isso subiria o T²: um estado extremo, com as relações de sempre entre os sensores.',
      },
      {
        texto: 'A leitura é normal, porque as duas estatísticas precisam subir juntas',
        explicacao: 'Cada uma vê um tipo de problema. Basta uma acima do limite para investigar.',
      },
      {
        texto: 'O modelo tem componentes demais e passou a explicar o ruído',
        explicacao: 'Com mais componentes, o SPE diminui. E o limite já conta com o ruído normal.',
      },
      {
        texto: 'A relação de costume entre os sensores se quebrou',
        explicacao: 'Correta. O SPE mede o que o modelo do funcionamento normal não consegue reconstruir.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pca-q14',
    enunciado: html`
      <p>
        A PC2 e a PC3 têm autovalores 2,96 e 2,71, e as cargas delas mudam bastante de uma reamostra para outra. Como ler as duas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Descarte as duas: componentes que mudam são só ruído',
        explicacao: 'Os dois autovalores estão muito acima do que ruído daria. A informação é real.',
      },
      {
        texto: 'Confie no plano que as duas formam, e não nas cargas de cada uma',
        explicacao:
          'Correta. Com variâncias quase iguais, qualquer rotação dentro do plano serve quase tão bem. O plano é estável.',
      },
      {
        texto: 'Fique com a PC2, que tem o maior autovalor, e ignore a PC3',
        explicacao: 'A diferença é pequena, e a ordem pode até se inverter noutra amostra.',
      },
      {
        texto: 'Troque o sinal das cargas até que elas coincidam em todas as reamostras',
        explicacao:
          'O sinal é mesmo arbitrário, mas aqui a direção também gira. Trocar o sinal não desfaz isso.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pca-q15',
    enunciado: html`
      <p>
        Um gráfico de t-SNE mostra quatro manchas. Os dados podem ser só ruído. Como saber se os grupos existem?
      </p>
    `,
    alternativas: [
      {
        texto: 'Rodar o K-Means nas coordenadas do gráfico e conferir se a silhueta é alta',
        explicacao:
          'O agrupamento herda a distorção do desenho. Em ruído puro, a silhueta foi de 0,35 no gráfico e de 0,04 nos dados. Qualquer desenho em duas dimensões a infla.',
      },
      {
        texto: 'Medir a distância entre as manchas: se for grande, os grupos são reais',
        explicacao: 'As distâncias entre manchas do t-SNE não querem dizer nada.',
      },
      {
        texto: 'Agrupar e validar no espaço original, e usar o gráfico só para olhar',
        explicacao:
          'Correta. Em ruído puro, a silhueta nos dados é quase zero, mesmo quando o desenho mostra manchas.',
      },
      {
        texto: 'Repetir o t-SNE com a mesma semente e ver se as manchas voltam',
        explicacao: 'Com a mesma semente o desenho se repete, exista grupo ou não.',
      },
    ],
    correta: 2,
  },
];
