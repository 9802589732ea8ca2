/*
 * Holds the topic's multiple-choice questions, where every alternative carries its own
 * explanation, for wrong answers as well as the right one. Most numbers are written straight into
 * the text and were worked out for that question. A few explanations instead quote results of the
 * guided project, read from its exported measures and inserted into template strings when the
 * module loads. The project module must therefore be ready first, which the import order ensures,
 * and its text changes by itself if the measures do.
 */
import { p1 } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/estatistica-descritiva';

/**
 * These feed the explanations of ed-q8 and ed-q9, so the quiz quotes the same results as the
 * project. The error rates pass through p1 before display, while the p95 values go into the text
 * as they come and must already be rounded at the source. The sentences around them assume
 * relations between the numbers: the service's error rate below the simple mean, and the service's
 * p95 different from both averages and below the largest server's. If the project's data change,
 * check that the wording still holds. The project figures quoted in ed-q10 (99,5 and 10.098) are
 * literals and don't update.
 */
const { p95, erros } = medidas;

/**
 * The field correta is a zero-based position in alternativas, so reordering the options means
 * changing it too; the explanation at that position is the one that starts with "Correta." In
 * ed-q3 the value 0 points to 35, from 20 + 1.5 × 10. The ed-q8 answer holds however the other
 * four servers share 92% of the traffic: at worst 0.92 × 1.7 + 0.08 × 6.3 is about 2.07%, still
 * under the simple mean of 2.34%. In ed-q7 the timeouts add 0.004 × 30,000 = 120 ms of the 203,
 * hence "more than half".
 */
export const questoes: Questao[] = [
  {
    id: 'ed-q1',
    enunciado: html`
      <p>
        Os salários de uma pequena empresa são R$ 2.000, 2.200, 2.500, 2.800, 3.000 e 50.000. Que medida descreve
        melhor o salário típico?
      </p>
    `,
    alternativas: [
      {
        texto: 'A média, R$ 10.417, porque leva em conta todos os salários',
        explicacao:
          'Levar todos em conta é justamente o problema: os R$ 50.000 do dono puxam a média, e ninguém ganha perto de R$ 10.417.',
      },
      {
        texto: 'A mediana, R$ 2.650, porque fica no meio dos salários ordenados',
        explicacao:
          'Correta. Metade ganha menos que R$ 2.650 e metade ganha mais. O salário do dono poderia dobrar sem mexer na mediana; a média, R$ 10.417, iria junto.',
      },
      {
        texto: 'O ponto médio entre o menor e o maior salário, R$ 26.000',
        explicacao:
          'Essa conta usa só os dois extremos e ignora os outros quatro salários. É ainda mais sensível ao salário do dono que a média.',
      },
      {
        texto: 'A moda, porque o salário típico é o que mais se repete',
        explicacao:
          'Nenhum desses salários se repete, então não há moda. Ela serve melhor a categorias, como cor ou cidade.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ed-q2',
    enunciado: html`
      <p>
        Para as mesmas cinco notas, <code>.std()</code> do pandas dá 1,52 e <code>np.std()</code> dá 1,36. De onde
        vem a diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'O pandas descarta os valores extremos antes de calcular',
        explicacao:
          'O pandas ignora valores ausentes, mas nunca outliers. E descartar extremos diminuiria o desvio, em vez de aumentá-lo.',
      },
      {
        texto: 'O numpy devolve a variância, que é o quadrado do desvio',
        explicacao:
          '<code>np.std()</code> devolve o desvio mesmo. A variância vem de <code>np.var()</code>, que aqui daria 1,84.',
      },
      {
        texto: 'O pandas divide por n − 1, e o numpy, por n',
        explicacao:
          'Correta. O padrão do pandas é <code>ddof=1</code>, o desvio amostral; o do numpy é <code>ddof=0</code>, o populacional. <code>np.std(x, ddof=1)</code> dá 1,52 também.',
      },
      {
        texto: 'O numpy guarda menos casas decimais nas contas do meio do caminho',
        explicacao:
          'Os dois calculam com a mesma precisão, de umas 16 casas. Um arredondamento nunca chegaria a 0,16.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ed-q3',
    enunciado: html`
      <p>
        Numa coluna, Q1 = 10 e Q3 = 20. Pela regra do boxplot, a partir de onde um valor alto é considerado outlier?
      </p>
    `,
    alternativas: [
      {
        texto: 'Acima de 35',
        explicacao: 'Correta. O IQR é 20 − 10 = 10, e o limite de cima é Q3 + 1,5 × IQR = 20 + 15 = 35.',
      },
      {
        texto: 'Acima de 30',
        explicacao: 'Isso é Q3 + 1 × IQR. A regra anda uma vez e meia o IQR além do quartil.',
      },
      {
        texto: 'Acima de 25',
        explicacao:
          'Isso é Q1 + 1,5 × IQR. O limite de cima parte do Q3; do Q1 parte o limite de baixo, 10 − 15 = −5.',
      },
      {
        texto: 'Acima de 50',
        explicacao:
          'Isso é Q3 + 3 × IQR, um critério mais exigente, que alguns programas usam para marcar só os outliers extremos.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ed-q4',
    enunciado: html`
      <p>
        Uma coluna de renda tem média de R$ 5,1 mil e mediana de R$ 3,8 mil. O que isso mostra sobre ela?
      </p>
    `,
    alternativas: [
      {
        texto: 'Há um erro nos dados: média e mediana de uma mesma coluna deveriam coincidir',
        explicacao:
          'Elas só coincidem quando os dois lados se equilibram. Em renda, uma média maior que a mediana é o normal.',
      },
      {
        texto: 'A coluna é simétrica: a diferença de R$ 1,3 mil é pequena para valores de renda',
        explicacao:
          'A média está um terço acima da mediana. Numa coluna simétrica, as duas ficariam quase no mesmo lugar.',
      },
      {
        texto: 'Há uma cauda à esquerda: a maioria das pessoas ganha mais que a média',
        explicacao:
          'É o contrário. Com a mediana em R$ 3,8 mil, mais da metade ganha menos que a média. Uma cauda à esquerda puxaria a média para baixo da mediana.',
      },
      {
        texto: 'Há uma cauda à direita: poucas rendas altas puxam a média',
        explicacao:
          'Correta. As rendas altas pesam na média e não na mediana. Para resumir essa coluna, prefira a mediana e o IQR.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ed-q5',
    enunciado: html`
      <p>Duas turmas têm média 7 na prova. O desvio padrão é 0,4 na turma A e 2,4 na turma B. O que se conclui?</p>
    `,
    alternativas: [
      {
        texto: 'A turma B tem mais alunos, e por isso as notas dela variam mais',
        explicacao:
          'O desvio é uma distância típica até a média e não cresce com a quantidade de alunos. Nada aqui diz o tamanho das turmas.',
      },
      {
        texto: 'As turmas são equivalentes, já que a média é a mesma',
        explicacao:
          'A média diz só onde fica o centro. Na B, muitos alunos podem estar bem abaixo de 7, o que pede outra aula.',
      },
      {
        texto: 'Na A, as notas são parecidas; na B, são bem espalhadas',
        explicacao:
          'Correta. Na A, a nota típica fica a 0,4 ponto da média. Na B, a 2,4 pontos: há notas baixas e notas altas.',
      },
      {
        texto: 'A turma B foi melhor, porque um desvio maior indica notas mais altas',
        explicacao:
          'Um desvio maior indica notas mais distantes da média, para cima <em>e</em> para baixo. As duas turmas têm a mesma média.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ed-q6',
    enunciado: html`
      <p>
        Uma coluna de renda, muito assimétrica, tem 8% de valores faltantes. Como preenchê-los antes de treinar um
        modelo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com a mediana de todas as linhas, de treino e de teste, para aproveitar mais dados',
        explicacao:
          'A medida está certa, mas o teste não pode participar. Se ele ajuda a escolher o valor, a avaliação deixa de ser honesta: é um vazamento.',
      },
      {
        texto: 'Com a mediana do treino, usada também no teste',
        explicacao:
          'Correta. A mediana representa melhor a renda típica numa coluna assimétrica. Um <code>SimpleImputer(strategy="median")</code> ajustado só no treino faz isso.',
      },
      {
        texto: 'Com a média do treino, que preserva a soma da coluna',
        explicacao:
          'Poucas rendas muito altas puxam a média. Você daria a 8% das pessoas uma renda que a maioria não tem.',
      },
      {
        texto: 'Com zero, para o modelo reconhecer quem não informou a renda',
        explicacao:
          'O modelo leria zero como a menor renda de todas. Para marcar a ausência, crie uma coluna à parte, que diga se o valor faltava.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ed-q7',
    enunciado: html`
      <p>
        Num serviço, 0,4% das requisições são timeouts, gravados como 30.000 ms. A latência média é 203 ms, e a
        mediana, 32 ms. Como apresentar a latência num painel?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com a média de 203 ms, porque ela inclui todas as requisições',
        explicacao:
          'Mais da metade desse valor vem de 0,4% das requisições. O número mistura lentidão com timeouts e não diz quanto há de cada coisa.',
      },
      {
        texto: 'Com a média sem os timeouts, porque 30.000 ms é um código, e não uma medida',
        explicacao:
          'O código não deve entrar na média, é verdade. Mas atrás dele há clientes que esperaram e não receberam nada, e o painel os esconderia.',
      },
      {
        texto: 'Com a mediana, os percentis altos e a taxa de timeouts, em números separados',
        explicacao:
          'Correta. A mediana mostra a requisição típica, os percentis mostram as lentas, e a taxa mostra as que falharam. Cada número responde a uma pergunta.',
      },
      {
        texto: 'Só com a mediana de 32 ms, porque valores absurdos não a afetam',
        explicacao:
          'Ela descreve bem a requisição típica, e só. Com cinco vezes mais timeouts, iria de 32 para 34 ms, e ninguém notaria.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ed-q8',
    enunciado: html`
      <p>
        Cinco servidores têm taxas de erro de 1,4%, 1,1%, 1,7%, 1,2% e 6,3%. O último atende 8% do tráfego. O que se
        pode dizer da taxa de erro do serviço inteiro?
      </p>
    `,
    alternativas: [
      {
        texto: 'É a média das cinco taxas, 2,3%',
        explicacao:
          'Essa conta dá a cada servidor um quinto do peso. O pior deles atende só 8% do tráfego e pesaria como se atendesse 20%.',
      },
      {
        texto: 'Fica abaixo da média simples das cinco taxas',
        explicacao: `Correta. A taxa do serviço é o total de erros dividido pelo total de requisições: uma média em que cada servidor pesa o seu volume. No projeto deste tópico ela é ${p1(erros.doServico)}, contra ${p1(erros.media)} da média simples.`,
      },
      {
        texto: 'Fica acima da média simples, porque o pior servidor concentra os erros',
        explicacao:
          'Ele erra mais por requisição, mas recebe poucas. Na média simples pesa 20%; na taxa geral, só 8%.',
      },
      {
        texto: 'É a soma das taxas, 11,7%, porque os erros de todos se acumulam',
        explicacao:
          'Os erros se somam, mas as requisições também. A taxa geral está sempre entre a menor e a maior das taxas dos grupos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ed-q9',
    enunciado: html`
      <p>Cada servidor calcula o próprio p95 de latência. Como obter o p95 do serviço inteiro?</p>
    `,
    alternativas: [
      {
        texto: 'Tirando a média dos p95 dos servidores',
        explicacao: `Percentis não se combinam por média. No projeto deste tópico, ela dá ${p95.mediaDosServidores} ms, e o p95 verdadeiro é ${p95.doServico} ms.`,
      },
      {
        texto: 'Tirando a média dos p95, cada um com o peso do volume do servidor',
        explicacao: `O peso conserta a média de taxas, mas não a de percentis. No projeto, essa conta dá ${p95.mediaPonderada} ms, e o p95 verdadeiro é ${p95.doServico} ms.`,
      },
      {
        texto: 'Juntando os dados brutos, ou histogramas com as mesmas faixas, e calculando no fim',
        explicacao: `Correta. Contagens se somam, percentis não. Esboços como o t-digest guardam um resumo pequeno que também pode ser juntado. No projeto, a média dos p95 dá ${p95.mediaDosServidores} ms, contra ${p95.doServico} ms de verdade.`,
      },
      {
        texto: 'Ficando com o maior dos p95, que vale para todos os servidores',
        explicacao: `O p95 do serviço nunca passa do maior deles, mas pode ficar muito abaixo. No projeto, o maior é ${p95.maior} ms, e o p95 verdadeiro, ${p95.doServico} ms.`,
      },
    ],
    correta: 2,
  },
  {
    id: 'ed-q10',
    enunciado: html`
      <p>
        O ponto de ruptura é a menor fração de valores absurdos capaz de levar uma medida para qualquer lugar. Quanto
        ele vale para a mediana e para a média?
      </p>
    `,
    alternativas: [
      {
        texto: 'Quase 50% para as duas, se a amostra for grande',
        explicacao:
          'O tamanho da amostra não salva a média. Um só valor, se for grande o bastante, a leva para onde quiser.',
      },
      {
        texto: 'Quase 50% para a mediana e zero para a média',
        explicacao:
          'Correta. No projeto deste tópico, 1% de lixo levou a média de 99,5 a 10.098, e a mediana ficou em 99,5. Ela só cede quando o lixo chega à metade dos dados.',
      },
      {
        texto: 'Zero para a mediana e quase 50% para a média',
        explicacao:
          'Está trocado. Um ponto de ruptura alto é bom: diz quanto lixo a medida aguenta, e quem aguenta é a mediana.',
      },
      {
        texto: '25% para a mediana, que depende dos quartis, e zero para a média',
        explicacao:
          'A média está certa. Mas 25% é o ponto de ruptura do IQR, que depende de Q1 e Q3; a mediana depende só do meio e aguenta quase 50%.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ed-q11',
    enunciado: html`
      <p>
        Quatro conjuntos de dados têm as mesmas médias, as mesmas variâncias, a mesma correlação e a mesma reta de
        regressão. O que isso diz sobre a forma deles?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que os quatro são nuvens de pontos em torno da mesma reta',
        explicacao:
          'Toda nuvem tem uma reta de regressão, mesmo quando os pontos formam uma curva. A reta igual não garante pontos em torno dela.',
      },
      {
        texto: 'Nada: só o gráfico mostra a forma',
        explicacao:
          'Correta. O quarteto de Anscombe tem exatamente isso em comum, e é uma nuvem em torno de uma reta, uma curva, uma reta com um ponto fora e uma coluna com um ponto isolado.',
      },
      {
        texto: 'Que têm quase a mesma forma: tantas medidas iguais deixam pouca liberdade aos pontos',
        explicacao:
          'Com onze pontos há 22 coordenadas livres, e essas medidas prendem só cinco delas. Sobra muito espaço para formas diferentes.',
      },
      {
        texto: 'Que são amostras da mesma população, e só o acaso os distingue',
        explicacao:
          'Medidas iguais não provam origem igual. Uma curva perfeita e uma nuvem em torno de uma reta não saem da mesma população por acaso.',
      },
    ],
    correta: 1,
  },
];
