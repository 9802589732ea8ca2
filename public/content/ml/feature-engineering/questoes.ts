/*
 * Holds the lesson's multiple-choice quiz as plain data, with no logic beyond the html tag on the
 * question statements. A question pairs its statement with four alternatives, and each alternative
 * carries its own explanation, so a wrong pick can be answered with the specific misconception
 * behind it. The right answer is identified by position through correta. The questions move
 * between cyclic encoding, target encoding, feature selection, log, idf, temporal leakage and
 * validation, following ideas the theory text develops. Their numbers are typed by hand, so they
 * don't follow changes in the project's measurements.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta is a zero-based index into alternativas, so reordering or inserting alternatives means
 * updating it. In fe-q3 it is 3, the fourth option: (1 × 1,00 + 10 × 0,30) ÷ 11 = 0,36. The right
 * option's explanation also opens with "Correta.", a second marker that must move with the index.
 * Wrong numeric options come from precise slips, which their explanations name: in fe-q12, 0,25 is
 * 10 ÷ 40 and 0,33 is 10 ÷ 30, against the right 30 ÷ 40 = 0,75. Changing n or m therefore means
 * recomputing all the options and their explanations. Keep the ids unique.
 */
export const questoes: Questao[] = [
  {
    id: 'fe-q1',
    enunciado: html`<p>Por que trocar a hora do dia (0 a 23) pelo seno e pelo cosseno dela num k-NN?</p>`,
    alternativas: [
      {
        texto: 'Para que a hora fique com média 0 e desvio padrão 1',
        explicacao: 'Isso é padronizar. Muda a escala, mas 23h e 0h continuam nas duas pontas da reta.',
      },
      {
        texto: 'Para reduzir o número de colunas que o modelo recebe',
        explicacao:
          'O número aumenta: uma coluna vira duas. O que se ganha é a vizinhança certa entre as horas.',
      },
      {
        texto: 'Para que 23h e 0h fiquem próximas, como na vida real',
        explicacao:
          'Correta. Na escala crua, a distância é 23. No círculo, é 0,26, a mesma de quaisquer duas horas vizinhas.',
      },
      {
        texto: 'Para impedir que a hora vaze o alvo para dentro do treino',
        explicacao:
          'A hora do pedido já é conhecida quando se prevê. Não há vazamento, e uma função dela não consertaria um.',
      },
    ],
    correta: 2,
  },
  {
    id: 'fe-q2',
    enunciado: html`
      <p>
        Uma colega codificou a hora só com sen(2π × hora ÷ 24), sem o cosseno. Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Horas distantes, como 2h e 10h, recebem o mesmo valor',
        explicacao:
          'Correta. O seno vale 0,5 nas duas. É o cosseno, +0,87 numa e −0,87 na outra, que as separa.',
      },
      {
        texto: 'O seno fica negativo à tarde, e os modelos não aceitam isso',
        explicacao: 'Features negativas são comuns: toda coluna padronizada tem valores assim.',
      },
      {
        texto: '23h e 0h continuam nos dois extremos da escala',
        explicacao:
          'O seno já as aproxima: −0,26 e 0. O defeito é aproximar também horas que não são vizinhas.',
      },
      {
        texto: 'Nenhum: o cosseno se deduz do seno e seria redundante',
        explicacao:
          'Do seno se deduz o tamanho do cosseno, mas não o sinal. É o sinal que distingue 0h de 12h.',
      },
    ],
    correta: 0,
  },
  {
    id: 'fe-q3',
    enunciado: html`
      <p>
        No treino, Natal tem 1 entrega, e ela atrasou. A taxa global de atraso é 0,30. Qual é o target encoding de
        Natal, suavizado com m = 10?
      </p>
    `,
    alternativas: [
      {
        texto: '1,00',
        explicacao:
          'Essa é a média bruta, sem suavização. Uma entrega só não sustenta a afirmação de que todas atrasam.',
      },
      {
        texto: '0,65',
        explicacao:
          'Essa é a média simples de 1,00 e 0,30. Os pesos não são iguais: 1 para a cidade e 10 para a média global.',
      },
      {
        texto: '0,30',
        explicacao:
          'Esse é o valor de uma cidade sem nenhuma entrega no treino. A de Natal conta pouco, mas conta.',
      },
      {
        texto: '0,36',
        explicacao:
          'Correta. (1 × 1,00 + 10 × 0,30) ÷ 11 = 0,36. Com tão poucos dados, a cidade fica perto da média global.',
      },
    ],
    correta: 3,
  },
  {
    id: 'fe-q4',
    enunciado: html`
      <p>
        Você separa o teste, calcula a média do alvo por CEP com todas as linhas do treino e treina o modelo nessas
        mesmas linhas. O que há de errado?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada: como o teste ficou de fora, não pode haver vazamento',
        explicacao:
          'A nota do teste é honesta, mas o modelo sai pior. No treino, a feature contém a resposta, e ele aprende a confiar demais nela.',
      },
      {
        texto: 'O alvo de cada linha entra no cálculo da feature dela mesma',
        explicacao:
          'Correta. Num CEP com uma linha só, a feature é o próprio alvo. Codifique cada fold com as médias dos outros.',
      },
      {
        texto: 'As médias deveriam usar também o teste, para ficar mais estáveis',
        explicacao: 'Isso poria o alvo do teste nas features, e nem a nota final seria confiável.',
      },
      {
        texto: 'Dois CEPs com o mesmo número de linhas recebem o mesmo valor',
        explicacao: 'Esse é o defeito da codificação por frequência. Aqui, o valor depende da média do alvo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fe-q5',
    enunciado: html`<p>Qual é a diferença entre a seleção por filtro e a seleção por wrapper?</p>`,
    alternativas: [
      {
        texto: 'O filtro nunca olha o alvo; o wrapper é o único que usa os rótulos para escolher',
        explicacao:
          'Muitos filtros usam o alvo, como a correlação e a informação mútua. O que eles dispensam é o modelo.',
      },
      {
        texto: 'O filtro pode rodar nos dados todos; só o wrapper precisa ficar dentro da validação',
        explicacao:
          'Um filtro que usa o alvo também aprende com ele. Fora da validação, infla a nota do mesmo jeito.',
      },
      {
        texto: 'O filtro avalia cada feature sozinha; o wrapper treina o modelo com subconjuntos',
        explicacao:
          'Correta. Por isso o filtro é rápido e não vê interações, e o wrapper, como o RFE, custa mais.',
      },
      {
        texto: 'O filtro zera os pesos durante o treino; o wrapper descarta as colunas antes dele',
        explicacao:
          'Zerar pesos durante o treino é a seleção embutida, a do Lasso. Quem age antes do modelo é o filtro.',
      },
    ],
    correta: 2,
  },
  {
    id: 'fe-q6',
    enunciado: html`<p>Como o Lasso seleciona features?</p>`,
    alternativas: [
      {
        texto: 'Treina várias vezes e, a cada rodada, retira a feature mais fraca',
        explicacao: 'Esse é o RFE, um wrapper. O Lasso seleciona num treino só.',
      },
      {
        texto: 'A penalidade L1 leva os coeficientes fracos exatamente a zero',
        explicacao:
          'Correta. Se o que a feature tira do erro não paga a penalidade, o peso dela fica em zero, e ela sai do modelo.',
      },
      {
        texto: 'Descarta, antes do treino, as features pouco correlacionadas com o alvo',
        explicacao: 'Isso é um filtro. O Lasso olha todas as features juntas, enquanto ajusta os pesos.',
      },
      {
        texto: 'Penaliza o quadrado dos coeficientes, até os menores sumirem',
        explicacao: 'O quadrado é a penalidade L2, a do Ridge. Ela encolhe os pesos, mas não os zera.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fe-q7',
    enunciado: html`
      <p>
        Com 120 linhas e 300 colunas, um analista escolhe as 10 mais ligadas ao alvo na base inteira. Depois faz a
        validação cruzada só com elas. O que esperar da nota?
      </p>
    `,
    alternativas: [
      {
        texto: 'Honesta, porque cada modelo é testado em linhas em que não treinou',
        explicacao:
          'O classificador não viu essas linhas, mas a seleção viu. Ela também faz parte do treino.',
      },
      {
        texto: 'Pessimista, porque 290 colunas foram jogadas fora',
        explicacao:
          'Descartar colunas pode piorar um modelo, mas não faz a nota subestimá-lo. O viés aqui é para cima.',
      },
      {
        texto: 'Honesta, desde que os folds sejam estratificados e embaralhados',
        explicacao: 'Nenhum jeito de repartir desfaz uma escolha que já usou os rótulos de todas as linhas.',
      },
      {
        texto: 'Otimista, porque os folds de teste ajudaram a escolher as colunas',
        explicacao:
          'Correta. Entre 300 colunas, algumas combinam com o alvo por acaso, também nas linhas de teste. Puro ruído chega a cerca de 0,7 de acurácia.',
      },
    ],
    correta: 3,
  },
  {
    id: 'fe-q8',
    enunciado: html`<p>Num modelo linear, em qual destas colunas log(1 + x) tende a ajudar mais?</p>`,
    alternativas: [
      {
        texto: 'O valor do pedido: quase todos até R$ 200, e alguns de R$ 50 mil',
        explicacao:
          'Correta. O log encolhe a cauda longa, e os poucos pedidos enormes deixam de mandar no ajuste.',
      },
      {
        texto: 'O saldo da conta, que vai de −R$ 5 mil a R$ 5 mil',
        explicacao:
          'log(1 + x) não existe para x ≤ −1. Uma coluna com valores tão negativos pede outra transformação.',
      },
      {
        texto: 'A hora do pedido, de 0 a 23, com pico à noite',
        explicacao: 'O problema da hora é ser cíclica, e o log não aproxima 23h de 0h. Use seno e cosseno.',
      },
      {
        texto: 'O indicador de fim de semana, que é 0 em 70% das linhas',
        explicacao: 'Dois valores continuam sendo dois: 0 e 0,69. Só muda a escala.',
      },
    ],
    correta: 0,
  },
  {
    id: 'fe-q9',
    enunciado: html`
      <p>
        Em 4 reclamações, "pedido" aparece nas 4 e "estorno", em 1. Com idf = ln(N ÷ df), quanto vale o idf de cada
        palavra?
      </p>
    `,
    alternativas: [
      {
        texto: '"pedido" vale 1,39 e "estorno" vale 0',
        explicacao: 'Está invertido. O idf premia a palavra rara, que distingue um documento dos outros.',
      },
      {
        texto: '"pedido" vale 1 e "estorno" vale 4',
        explicacao: 'Esses são os valores de N ÷ df. Faltou o logaritmo.',
      },
      {
        texto: '"pedido" vale 0 e "estorno" vale 1,39',
        explicacao:
          'Correta. ln(4/4) = 0 e ln(4/1) ≈ 1,39. Uma palavra que está em todas as reclamações não distingue nenhuma.',
      },
      {
        texto: '"pedido" vale 1 e "estorno" vale 0,25',
        explicacao: 'Essas são as frações de documentos, df ÷ N. O idf é o logaritmo do inverso delas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'fe-q10',
    enunciado: html`
      <p>
        Um modelo de recompra usa recência e frequência calculadas com a tabela inteira de transações. Ele dá AUC 0,88
        na validação cruzada e 0,77 no mês seguinte. Qual é a causa mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'Overfitting: o modelo decorou as linhas em que treinou',
        explicacao: 'Decorar o treino derrubaria também a validação cruzada, que mede em linhas separadas.',
      },
      {
        texto: 'Vazamento temporal: as features incluem compras de depois do corte',
        explicacao:
          'Correta. As compras que definem o rótulo estavam dentro das features. Em produção elas ainda não aconteceram, e a vantagem some.',
      },
      {
        texto: 'Os clientes mudaram de comportamento de um mês para o outro',
        explicacao:
          'Acontece, mas aqui há um suspeito bem mais forte: a tabela inteira contém o período que se queria prever.',
      },
      {
        texto: 'Poucos folds: com 10 em vez de 5, a validação teria acertado',
        explicacao:
          'Qualquer número de folds reparte as mesmas features, e todas as linhas continuam sabendo do futuro.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fe-q11',
    enunciado: html`
      <p>
        Por que a validação cruzada comum não denuncia features calculadas com eventos de depois do corte?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque a AUC só olha a ordem; com a acurácia, o erro apareceria',
        explicacao: 'Qualquer métrica sairia inflada. O defeito está nos dados que o modelo recebe.',
      },
      {
        texto: 'Porque o treino e o teste de cada fold têm o mesmo vazamento',
        explicacao:
          'Correta. As features foram calculadas antes de repartir, e o atalho que o modelo aprende também funciona no teste. É preciso medir num corte posterior, só com o que se sabia nele.',
      },
      {
        texto: 'Porque a média dos folds esconde o único fold em que há vazamento',
        explicacao: 'Não há um fold ruim entre os bons. Todas as linhas foram calculadas do mesmo jeito.',
      },
      {
        texto: 'Porque as linhas não foram embaralhadas antes de formar os folds',
        explicacao:
          'Embaralhar troca as linhas de lugar, mas cada uma leva junto a sua informação do futuro.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fe-q12',
    enunciado: html`
      <p>
        No target encoding suavizado, com m = 10, que peso tem a taxa da própria categoria quando ela tem 30 linhas?
      </p>
    `,
    alternativas: [
      {
        texto: '0,25',
        explicacao: 'Esse é o peso da média global, m ÷ (n + m) = 10 ÷ 40.',
      },
      {
        texto: '0,75',
        explicacao: 'Correta. w = n ÷ (n + m) = 30 ÷ 40. O quarto que falta vai para a média global.',
      },
      {
        texto: '0,33',
        explicacao: 'Esse é m ÷ n. O peso divide as linhas da categoria pelo total, n + m.',
      },
      {
        texto: '1,00',
        explicacao:
          'O peso se aproxima de 1 quando n cresce, mas não há um n a partir do qual a suavização desliga.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fe-q13',
    enunciado: html`
      <p>
        Em 3.000 linhas, uma feature tem correlação 0,01 com o alvo, mas a maior informação mútua da tabela. O que isso
        sugere?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela é ruído, e a informação mútua se enganou',
        explicacao:
          'Ruído dá informação mútua perto de zero. Correlação nula só descarta uma tendência em linha reta.',
      },
      {
        texto: 'A relação dela com o alvo não é linear: um U, por exemplo',
        explicacao:
          'Correta. Se os dois extremos aumentam a chance do alvo, as metades se cancelam na correlação. A informação mútua vê qualquer dependência.',
      },
      {
        texto: 'Ela está numa escala pequena e precisa ser padronizada',
        explicacao: 'A correlação não muda com a escala. Padronizada, a feature daria o mesmo 0,01.',
      },
      {
        texto: 'Ela repete outra feature, que ficou com toda a correlação',
        explicacao:
          'As duas medidas olham uma feature de cada vez. Ter uma cópia na tabela não altera nenhuma delas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fe-q14',
    enunciado: html`
      <p>
        Você empilhou 4 fotos mensais dos mesmos 3.000 clientes, num total de 12.000 linhas. Como validar o modelo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com K-fold embaralhado, porque 12.000 linhas são suficientes',
        explicacao: 'O tamanho não resolve. Fotos parecidas do mesmo cliente cairiam no treino e no teste.',
      },
      {
        texto: 'Separando por cliente (<code>GroupKFold</code>) ou por data de corte',
        explicacao:
          'Correta. Por cliente, você mede o modelo em gente que ele não viu. Por corte, mede num mês que ele não viu, como em produção.',
      },
      {
        texto: 'Com <code>StratifiedKFold</code>, que mantém a taxa de recompra em cada fold',
        explicacao:
          'Estratificar equilibra as classes, mas continua espalhando as fotos de um cliente pelos dois lados.',
      },
      {
        texto: 'Com K-fold comum, depois de remover as linhas duplicadas',
        explicacao:
          'As fotos de um cliente são parecidas, e não idênticas. Elas continuariam dos dois lados.',
      },
    ],
    correta: 1,
  },
];
