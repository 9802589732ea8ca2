/*
 * Holds the lesson's multiple-choice questions as plain data, with no logic of its own. A question
 * has an HTML statement, four alternatives and the position of the right one, and every
 * alternative carries its own explanation, so a wrong choice can be answered with the reason it
 * fails. The questions go from computing a z-score to the limits of the method: long tails, small
 * samples, normality tests and undoing a logarithm. Several explanations quote results from the
 * lesson's project or its simulated repair times, so those figures have to be kept in step with
 * the project.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The index in correta counts from 0: in dn-q1, 2 points to the third alternative, (58 − 50) ÷ 4 =
 * 2. Reordering alternatives means updating it, and the explanation at that position is the one
 * that opens with "Correta." Wrong numbers come from specific slips, such as 58 ÷ 4 = 14.5 or the
 * inverted 4 ÷ 8 = 0.5, so changing a statement's numbers means recomputing them all. Other
 * figures are derived too: the 65% in dn-q10 is exp(0.5) − 1 for σ = 1. Explanations contain tags
 * such as em and code, so they are markup, not plain text.
 */
export const questoes: Questao[] = [
  {
    id: 'dn-q1',
    enunciado: html`<p>Numa normal de média 50 e desvio padrão 4, qual é o z-score do valor 58?</p>`,
    alternativas: [
      {
        texto: '8',
        explicacao: 'Essa é a distância até a média, 58 − 50. Falta dividi-la pelo desvio.',
      },
      {
        texto: '14,5',
        explicacao: 'Isso é 58 ÷ 4. Antes de dividir, é preciso subtrair a média.',
      },
      {
        texto: '2',
        explicacao: 'Correta. (58 − 50) ÷ 4 = 2: o valor está dois desvios acima da média.',
      },
      {
        texto: '0,5',
        explicacao: 'A conta está de cabeça para baixo: 4 ÷ 8. O z é a diferença dividida pelo desvio.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dn-q2',
    enunciado: html`<p>Numa normal, que parte dos valores fica a até dois desvios padrão da média?</p>`,
    alternativas: [
      {
        texto: 'Cerca de 95%',
        explicacao:
          'Correta. É o número do meio da regra 68-95-99,7. Os outros 5% se dividem entre as duas caudas.',
      },
      {
        texto: 'Cerca de 68%',
        explicacao: 'Essa é a parte que fica a até <em>um</em> desvio.',
      },
      {
        texto: 'Cerca de 97,5%',
        explicacao:
          'Essa é a parte <em>abaixo</em> de dois desvios acima da média. Ela inclui a cauda da esquerda, que está longe demais.',
      },
      {
        texto: 'Depende da média e do desvio de cada normal',
        explicacao:
          'Os limites em centímetros ou em reais dependem. Contada em desvios, a área é a mesma em todas as normais.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dn-q3',
    enunciado: html`<p>O que o <code>StandardScaler</code> faz com cada coluna?</p>`,
    alternativas: [
      {
        texto: 'Leva os valores para o intervalo de 0 a 1',
        explicacao: 'Quem faz isso é o <code>MinMaxScaler</code>. O z-score não tem mínimo nem máximo fixos.',
      },
      {
        texto: 'Transforma a distribuição dela numa normal',
        explicacao:
          'A forma não muda. Uma coluna assimétrica continua assimétrica, só que com média 0 e desvio 1.',
      },
      {
        texto: 'Remove os valores que passam de três desvios',
        explicacao: 'Ele não remove nada. Um outlier vira um z grande e continua na coluna.',
      },
      {
        texto: 'Troca cada valor pelo seu z-score, com a média e o desvio do treino',
        explicacao:
          'Correta. O <code>fit</code> aprende a média e o desvio no treino, e o <code>transform</code> usa os mesmos dois números em quaisquer dados.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dn-q4',
    enunciado: html`
      <p>
        O tempo no site tem uma cauda longa à direita. Qual é o jeito mais seguro de marcar os valores extremos dessa
        coluna?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com |z| > 3 nos tempos originais, porque só 0,3% dos valores passam disso',
        explicacao:
          'Os 0,3% valem para a normal. Numa log-normal, por exemplo, quase 2% dos valores passam de três desvios, todos do mesmo lado.',
      },
      {
        texto: 'Com |z| > 3, ou com a regra do IQR, depois de tirar o log',
        explicacao:
          'Correta. O log costuma deixar a coluna simétrica, que é o que as duas regras supõem. Sem ele, a do IQR marca quase 8% de uma log-normal sem nenhuma anomalia.',
      },
      {
        texto: 'Com |z| > 3 depois do <code>StandardScaler</code>, que corrige a assimetria',
        explicacao:
          'O <code>StandardScaler</code> calcula exatamente esse z e não muda a forma da coluna. A cauda continua lá.',
      },
      {
        texto: 'Marcando o 1% de valores mais altos, que são sempre anomalias',
        explicacao:
          'Toda coluna tem um 1% mais alto, mesmo sem nenhuma anomalia. Isso fixa a quantidade de alarmes, e não o que é estranho.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dn-q5',
    enunciado: html`
      <p>Por que ajustar o <code>StandardScaler</code> só com os dados de treino, e não com todos?</p>
    `,
    alternativas: [
      {
        texto: 'Porque assim o <code>fit</code> fica mais rápido',
        explicacao: 'Calcular médias e desvios é barato, com ou sem o teste. O problema é outro.',
      },
      {
        texto: 'Porque o teste não precisa ser padronizado',
        explicacao:
          'Precisa, sim: o modelo aprendeu na régua de z. O teste passa pelo <code>transform</code>, com a média e o desvio do treino.',
      },
      {
        texto: 'Porque a média e o desvio do teste vazariam para o treino',
        explicacao:
          'Correta. O modelo seria avaliado com dados que ajudaram a prepará-lo, e a avaliação deixaria de ser honesta.',
      },
      {
        texto: 'Porque os z do teste têm que ficar entre −3 e 3',
        explicacao:
          'Nada garante isso. Um cliente novo pode ter a maior renda já vista e um z acima de 3, e isso não é defeito.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dn-q6',
    enunciado: html`
      <p>
        Um colega quer transformar todas as features até ficarem normais antes de treinar uma random forest. O que você
        responde?
      </p>
    `,
    alternativas: [
      {
        texto: 'Não precisa: as árvores só usam a ordem dos valores',
        explicacao:
          'Correta. Um corte como "renda > 5.000" separa as mesmas pessoas que "log da renda > 8,5". A forma e a escala da feature não mudam a árvore.',
      },
      {
        texto: 'Está certo: modelos de machine learning supõem features normais',
        explicacao:
          'Quase nenhum supõe. Nem a regressão linear: o que ela pede, para os intervalos de confiança, são erros normais.',
      },
      {
        texto: 'Basta padronizar: as árvores precisam da mesma escala em todas as colunas',
        explicacao:
          'Cada corte olha uma coluna só, e a escala das outras não entra na conta. Quem precisa disso é o KNN, por exemplo.',
      },
      {
        texto: 'Só as features assimétricas precisam: a cauda longa atrapalha os cortes',
        explicacao:
          'Encurtar a cauda ajuda modelos lineares e de distância. Para a árvore, um valor enorme é só o último da fila.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dn-q7',
    enunciado: html`
      <p>
        Você tem 30 valores de receita por cliente, com cauda longa à direita, e calcula média ± 1,96 erro padrão. O que
        esperar desse intervalo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Contém a média verdadeira em 95% das vezes, porque n chegou a 30',
        explicacao:
          'O 30 é uma regra de bolso para dados quase simétricos. Com cauda longa, a média de 30 valores ainda é bem assimétrica.',
      },
      {
        texto: 'Contém 95% dos clientes, porque vai de −1,96 a +1,96 desvio',
        explicacao:
          'O intervalo é da média, e não dos clientes. O erro padrão é √30 ≈ 5,5 vezes menor que o desvio dos dados.',
      },
      {
        texto: 'Contém a média verdadeira mais que 95% das vezes, porque a cauda o alarga',
        explicacao:
          'A cauda só o alarga quando um valor enorme cai na amostra. Na maioria das amostras não cai nenhum, e o intervalo sai estreito e baixo demais.',
      },
      {
        texto: 'Contém a média verdadeira menos que 95% das vezes',
        explicacao:
          'Correta. Com os tempos log-normais desta lição, ele acerta só 88% das vezes. O remédio é uma amostra bem maior, ou o bootstrap-t.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dn-q8',
    enunciado: html`
      <p>
        Num gráfico QQ, os pontos seguem a reta no meio. Na ponta direita eles escapam para cima e, na esquerda, para
        baixo. O que isso mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Uma cauda longa só à direita',
        explicacao:
          'Nesse caso os pontos fariam uma curva para um lado só: as duas pontas ficariam acima da reta.',
      },
      {
        texto: 'Caudas pesadas dos dois lados',
        explicacao:
          'Correta. Os maiores valores são maiores, e os menores são menores, do que a normal prevê. É o S da cauda pesada.',
      },
      {
        texto: 'Caudas mais leves que as da normal',
        explicacao:
          'É o contrário. Com caudas leves, os extremos ficam mais perto da média: a ponta direita cairia para baixo da reta.',
      },
      {
        texto: 'Valores arredondados nas pontas',
        explicacao: 'Valores arredondados se repetem, e os repetidos aparecem como degraus.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dn-q9',
    enunciado: html`
      <p>
        Com 4.000 observações quase normais, o teste de Shapiro-Wilk dá p = 0,001. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Abandonar a normal, porque o teste provou que ela não serve',
        explicacao:
          'O teste mostrou que os dados não são <em>exatamente</em> normais. Se a normal serve para o que você vai fazer é outra pergunta.',
      },
      {
        texto: 'Repetir o teste com 50 das observações, para o p-valor subir',
        explicacao:
          'Ele provavelmente subiria, mas só porque o teste enxerga menos com poucos dados. A forma deles continua a mesma.',
      },
      {
        texto: 'Olhar o gráfico QQ: o desvio que o teste achou pode não importar',
        explicacao:
          'Correta. Com tantos dados, o teste percebe desvios minúsculos. No projeto desta lição, com 4.000 dados quase normais, ele rejeitou a normal todas as vezes.',
      },
      {
        texto: 'Ficar com a normal, porque 0,001 é a chance de ela estar errada',
        explicacao:
          'Um p-valor pequeno pesa <em>contra</em> a normal. Ele é a chance de ver um desvio como esse, ou maior, se os dados fossem normais.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dn-q10',
    enunciado: html`
      <p>
        Um modelo foi treinado com o log do tempo de reparo, e o log tem erros normais. Você desfaz o log das previsões
        com <code>exp()</code>. O que elas estimam?
      </p>
    `,
    alternativas: [
      {
        texto: 'A média do tempo, porque o modelo prevê a média do log',
        explicacao:
          'Ele prevê mesmo a média do log. Só que a exponencial de uma média não é a média das exponenciais: dá menos.',
      },
      {
        texto: 'O tempo mais frequente, porque é o pico da curva',
        explicacao:
          'No log, o pico, a média e a mediana coincidem. Na volta eles se separam, e o pico da log-normal fica abaixo da mediana.',
      },
      {
        texto: 'A média do tempo, desde que haja dados bastantes',
        explicacao:
          'Mais dados não resolvem. Com σ = 1, a média fica 65% acima do que <code>exp()</code> devolve, em qualquer tamanho de amostra.',
      },
      {
        texto: 'A mediana do tempo',
        explicacao:
          'Correta. O log não muda a ordem dos valores, e o do meio continua no meio. Para somar previsões, corrija-as para a média.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dn-q11',
    enunciado: html`
      <p>
        De hora em hora, pesam-se 5 pacotes. Por que a carta de controle compara a média deles com μ ± 3σ ÷ √5, e não com
        μ ± 3σ?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque a média de 5 pesos independentes varia com desvio σ ÷ √5',
        explicacao:
          'Correta. Os pacotes mais pesados e os mais leves se compensam, e a média varia menos. Com limites de 3σ, o alarme quase nunca tocaria.',
      },
      {
        texto: 'Porque a divisão por √5 corrige o desvio de uma amostra pequena',
        explicacao:
          'Essa correção é a de dividir por n − 1 em vez de n, quando o desvio é estimado. Aqui σ já é conhecido.',
      },
      {
        texto: 'Porque limites mais estreitos diminuem os alarmes falsos',
        explicacao:
          'Limites mais estreitos dão <em>mais</em> alarmes falsos. Estes dão 0,27%, porque acompanham a variação da média.',
      },
      {
        texto: 'Porque cada pacote responde por um quinto do desvio',
        explicacao:
          'Se fosse assim, a divisão seria por 5. Quem se divide por 5 é a variância; o desvio, que é a raiz dela, se divide por √5.',
      },
    ],
    correta: 0,
  },
];
