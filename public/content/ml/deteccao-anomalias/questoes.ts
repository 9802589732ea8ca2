/*
 * Holds the multiple-choice questions of the topic as plain data, with an explanation for each
 * alternative, right or wrong. Most figures in the texts are worked by hand, but the explanations
 * that cite the compressor project take theirs from `medidas`, formatted with `n3`. Those strings
 * are built once, when the module loads, so the project module must have finished loading by then.
 * Statements go through the `html` tag and contain markup, which is why a literal "greater than"
 * sign appears there as an entity.
 */
import { n3 } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/deteccao-anomalias';

/**
 * Feeds questions 10, 13 and 14. Only the numbers follow the measurements; the sentences around
 * them are fixed and assume a direction. Question 10 expects the AP on contextual cases to rise
 * when the z is computed per regime. Question 13 expects `combinacao.tres` to be lower than
 * `combinacao.dois`. Question 14 expects `supervisionado` to be below `mcd`, and `juntos` to be
 * above both. If new measurements reverse one of these, the explanation contradicts its own
 * numbers, and the answer marked as correct may no longer be supported.
 */
const { ap, combinacao, comRotulos } = medidas;

/**
 * `correta` is a zero-based index into `alternativas`: in the first question, 1 points to the
 * second option, the contextual one. Reordering the options means changing the index too, along
 * with the explanation that opens with "Correta". Some answers must agree with the figures: with
 * correlation 0.8, question 5 quotes √40 ≈ 6.32 and √(1.6 ÷ 0.36) ≈ 2.11, the values the
 * Mahalanobis figure computes. The limit in question 2 is (10 − 1) ÷ √10 ≈ 2.846, which holds for
 * the standard deviation that divides by n − 1.
 */
export const questoes: Questao[] = [
  {
    id: 'an-q1',
    enunciado: html`
      <p>
        Um cliente costuma fazer compras de R$ 50 a R$ 150. Aparece uma de R$ 80, às 4 da manhã, num país em que ele
        nunca esteve. Que tipo de anomalia é essa?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pontual: o valor se destaca dos outros',
        explicacao:
          'R$ 80 está bem no meio do que ele costuma gastar. Pontual seria uma compra de R$ 40.000.',
      },
      {
        texto: 'Contextual: o valor é comum, mas a hora e o lugar não são',
        explicacao:
          'Correta. Só se vê o problema quando a hora e o país entram como features, ou quando se compara a compra com os hábitos desse cliente.',
      },
      {
        texto: 'Coletiva: há mais de uma variável envolvida no caso',
        explicacao:
          'Coletiva é a anomalia formada por vários registros, como 40 compras pequenas em três minutos. Aqui há uma compra só.',
      },
      {
        texto: 'Nenhum: o valor está dentro da faixa de costume',
        explicacao: 'É o que concluiria um detector que só olha o valor. A hora e o país fogem do padrão.',
      },
    ],
    correta: 1,
  },
  {
    id: 'an-q2',
    enunciado: html`
      <p>
        Nove leituras ficam entre 20 e 24 °C, e a décima é 60 °C. A regra |z| &gt; 3, com a média e o desvio padrão
        das dez, não marca nenhuma. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque 60 °C ainda é compatível com a variação das outras nove leituras',
        explicacao: 'Pela média e pelo desvio das outras nove, o 60 está a mais de 30 desvios padrão.',
      },
      {
        texto: 'Porque o 60 infla o desvio, e com n = 10 nenhum |z| passa de 2,846',
        explicacao:
          'Correta. O outlier entra na conta da régua que vai medi-lo. O teto é (n − 1) ÷ √n, qualquer que seja o valor.',
      },
      {
        texto: 'Porque o 60 não é extremo o bastante; um 600 seria marcado',
        explicacao: 'Um 600 inflaria o desvio na mesma proporção. O z dele também ficaria abaixo de 2,85.',
      },
      {
        texto: 'Porque faltou padronizar as leituras antes de calcular o z',
        explicacao: 'Calcular o z já é padronizar. Fazer isso duas vezes dá os mesmos números.',
      },
    ],
    correta: 1,
  },
  {
    id: 'an-q3',
    enunciado: html`
      <p>
        Numa amostra, a mediana é 22 e o MAD é 1. Qual é o z robusto, com o fator 0,6745, de uma leitura de 60?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 25,6',
        explicacao: 'Correta. 0,6745 × (60 − 22) ÷ 1 ≈ 25,6, muito acima do limiar 3,5.',
      },
      {
        texto: 'Exatamente 38',
        explicacao:
          'Essa é a distância em MADs, (60 − 22) ÷ 1. Falta o fator 0,6745, que a converte para a escala do desvio padrão.',
      },
      {
        texto: 'Cerca de 56,3',
        explicacao: 'Isso é 38 ÷ 0,6745. O fator multiplica, porque o MAD é menor que o desvio padrão.',
      },
      {
        texto: 'Cerca de 40,5',
        explicacao: 'Isso é 0,6745 × 60. Faltou subtrair a mediana.',
      },
    ],
    correta: 0,
  },
  {
    id: 'an-q4',
    enunciado: html`
      <p>
        Com Q1 = 21 e Q3 = 22,75, onde fica a cerca superior do boxplot, pela regra usual?
      </p>
    `,
    alternativas: [
      {
        texto: '24,5',
        explicacao: 'Isso é Q3 + IQR. A regra usual soma 1,5 × IQR.',
      },
      {
        texto: '28',
        explicacao: 'Isso é Q3 + 3 × IQR, a cerca que separa só os casos extremos.',
      },
      {
        texto: '23,625',
        explicacao: 'Isso é Q1 + 1,5 × IQR. A cerca superior parte de Q3.',
      },
      {
        texto: '25,375',
        explicacao: 'Correta. O IQR é 1,75, e 22,75 + 1,5 × 1,75 = 25,375.',
      },
    ],
    correta: 3,
  },
  {
    id: 'an-q5',
    enunciado: html`
      <p>
        Duas variáveis padronizadas têm correlação 0,8. Os pontos (2; 2) e (2; −2) estão à mesma distância euclidiana
        do centro. E pela distância de Mahalanobis?
      </p>
    `,
    alternativas: [
      {
        texto: 'Continuam empatados, porque as variáveis já estão padronizadas',
        explicacao:
          'Padronizar iguala as escalas, mas não desfaz a correlação. Só haveria empate com correlação zero.',
      },
      {
        texto: '(2; 2) fica mais longe, porque os dois valores altos se reforçam',
        explicacao:
          'Com correlação positiva, dois valores altos juntos são o esperado. Esse ponto segue a nuvem.',
      },
      {
        texto: '(2; −2) fica mais longe, porque vai contra a correlação',
        explicacao:
          'Correta. As curvas de mesma distância são elipses alinhadas com a nuvem. D vale 6,32 nesse ponto e 2,11 no outro.',
      },
      {
        texto: '(2; −2) fica no centro, porque os dois desvios se cancelam',
        explicacao: 'Os desvios não se somam com sinal. Só o próprio centro tem distância zero.',
      },
    ],
    correta: 2,
  },
  {
    id: 'an-q6',
    enunciado: html`
      <p>
        Por que o Isolation Forest dá um escore de anomalia alto a um ponto afastado dos outros?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque a densidade em volta dele é menor que a dos vizinhos',
        explicacao: 'Essa é a ideia do LOF. O Isolation Forest não procura vizinhos nem calcula densidades.',
      },
      {
        texto: 'Porque ele cai fora de uma fronteira ajustada aos dados normais',
        explicacao:
          'Isso descreve o One-Class SVM. Os cortes do Isolation Forest são sorteados, não ajustados.',
      },
      {
        texto: 'Porque ele volta muito diferente depois de ser comprimido',
        explicacao: 'Esse é o erro de reconstrução, do PCA e dos autoencoders.',
      },
      {
        texto: 'Porque poucos cortes sorteados bastam para deixá-lo sozinho',
        explicacao: 'Correta. Quanto mais curto o caminho médio nas árvores, mais perto de 1 fica o escore.',
      },
    ],
    correta: 3,
  },
  {
    id: 'an-q7',
    enunciado: html`
      <p>
        O LOF de um ponto p é 3,4, e o de um ponto q é 1,1. O que isso diz?
      </p>
    `,
    alternativas: [
      {
        texto: 'p está num lugar bem mais vazio que o dos seus vizinhos; q é típico',
        explicacao:
          'Correta. O LOF divide a densidade dos vizinhos pela do ponto. Perto de 1 é normal, e bem acima de 1 é uma anomalia local.',
      },
      {
        texto: 'p está num lugar 3,4 vezes mais denso; o suspeito é q',
        explicacao:
          'A densidade do ponto fica no denominador. LOF alto quer dizer lugar mais vazio que o dos vizinhos.',
      },
      {
        texto: 'Os dois são anomalias, porque os dois passam de 1',
        explicacao: 'Pontos normais oscilam em torno de 1. Um valor de 1,1 é rotina.',
      },
      {
        texto: 'p está cerca de três vezes mais longe dos vizinhos do que q',
        explicacao:
          'O LOF compara cada ponto com a própria vizinhança. Ao lado de um grupo muito denso, p pode até estar mais perto dos vizinhos do que q.',
      },
    ],
    correta: 0,
  },
  {
    id: 'an-q8',
    enunciado: html`
      <p>
        Só 0,2% das transações são fraudes, e a equipe revisa 20 alertas por dia. Como avaliar o detector?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pela acurácia, exigindo pelo menos 99%',
        explicacao: 'Dizer que tudo é normal já dá 99,8%, sem achar fraude nenhuma.',
      },
      {
        texto: 'Pela PR-AUC, descartando o detector se ela ficar abaixo de 0,5',
        explicacao:
          'O 0,5 é o acaso da AUC ROC. Na PR-AUC, o acaso é a prevalência, 0,002, e um valor de 0,3 seria 150 vezes isso.',
      },
      {
        texto: 'Pelo recall, baixando o limiar até ele chegar a 100%',
        explicacao: 'Marcar tudo dá recall de 100%, e a equipe continua revisando só 20 casos.',
      },
      {
        texto: 'Pela precisão@20 e pela PR-AUC, comparada com 0,002',
        explicacao:
          'Correta. A precisão@20 mede a lista que a equipe recebe. A PR-AUC resume a fila inteira, e o baseline dela é a prevalência.',
      },
    ],
    correta: 3,
  },
  {
    id: 'an-q9',
    enunciado: html`
      <p>
        Num <code>IsolationForest</code>, você muda <code>contamination</code> de 0,01 para 0,05 e mantém os dados e a
        semente. O que muda?
      </p>
    `,
    alternativas: [
      {
        texto: 'A ordem dos pontos, porque as árvores são refeitas com outros cortes',
        explicacao: 'Os cortes dependem dos dados e da semente. score_samples devolve os mesmos valores.',
      },
      {
        texto: 'O treino, que passa a descartar os 5% mais estranhos',
        explicacao: 'Nenhum ponto é descartado. O parâmetro só é usado depois de as árvores estarem prontas.',
      },
      {
        texto: 'O limiar: mais pontos são marcados, e a ordem é a mesma',
        explicacao:
          'Correta. O predict passa a marcar 5% do treino em vez de 1%. A fila dada pelo escore não muda.',
      },
      {
        texto: 'A precisão média de score_samples, que sobe com mais alertas',
        explicacao: 'A precisão média só depende da ordem dos escores, e ela continua a mesma.',
      },
    ],
    correta: 2,
  },
  {
    id: 'an-q10',
    enunciado: html`
      <p>
        Num compressor, 70 °C é normal com carga alta e sinal de defeito com carga baixa. Qual destes detectores acha
        melhor esse defeito?
      </p>
    `,
    alternativas: [
      {
        texto: 'O z robusto da temperatura do dia todo, com um limiar mais baixo',
        explicacao:
          'No dia todo, 70 °C é um valor comum. Um limiar que o marcasse marcaria também as leituras sadias da carga alta.',
      },
      {
        texto: 'O z robusto da temperatura dentro de cada regime de carga',
        explicacao: `Correta. Cada leitura é comparada com as do seu contexto. No projeto do compressor, a AP nesses casos foi de ${n3(ap.global.contexto)} para ${n3(ap.regime.contexto)}.`,
      },
      {
        texto: 'As cercas do IQR da temperatura, que não supõem uma normal',
        explicacao: 'As cercas também misturam os regimes, e 70 °C fica dentro delas.',
      },
      {
        texto: 'Um Isolation Forest nos sensores, que descobre o contexto sozinho',
        explicacao: `Ele corta um eixo por vez, e uma combinação estranha se perde entre sensores correlacionados. No projeto do compressor, a AP dele nesses casos foi ${n3(ap.floresta.contexto)}.`,
      },
    ],
    correta: 1,
  },
  {
    id: 'an-q11',
    enunciado: html`
      <p>
        Os dados têm 7% de anomalias, e a distância de Mahalanobis clássica deixa passar muitas. Com o MCD, elas
        aparecem. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'A distância clássica ignora a correlação entre as variáveis',
        explicacao:
          'As duas usam a correlação. A fórmula é a mesma, e só mudam as estimativas do centro e da covariância.',
      },
      {
        texto: 'As anomalias entram na conta da covariância clássica e esticam a elipse',
        explicacao:
          'Correta. É o mascaramento. O MCD estima o centro e a forma no miolo mais concentrado, e as anomalias ficam de fora.',
      },
      {
        texto: 'O MCD usa os rótulos para tirar as anomalias do treino',
        explicacao:
          'O MCD não vê rótulos. Ele procura o subconjunto cuja covariância tem o menor determinante.',
      },
      {
        texto: 'O MCD troca a elipse por uma fronteira que se curva com os dados',
        explicacao:
          'A fronteira continua sendo uma elipse. Quem desenha fronteiras flexíveis é o One-Class SVM.',
      },
    ],
    correta: 1,
  },
  {
    id: 'an-q12',
    enunciado: html`
      <p>
        Com 5 variáveis, você marca as leituras com D² acima de 20,5, o quantil 99,9% da qui-quadrado. Em 6.000
        leituras sadias, de uma nuvem normal, quantos alarmes falsos espera?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nenhum',
        explicacao: 'O limiar deixa 99,9% das leituras sadias abaixo dele, e não todas.',
      },
      {
        texto: 'Cerca de 6',
        explicacao: 'Correta. 0,1% de 6.000 são 6. A conta depende de as leituras seguirem mesmo uma normal.',
      },
      {
        texto: 'Cerca de 30',
        explicacao:
          'Seriam 6 por variável, mas há um só D² por leitura. As 5 variáveis já entraram nos graus de liberdade.',
      },
      {
        texto: 'Cerca de 60',
        explicacao: 'Isso é 1% de 6.000, o que daria o quantil 99%.',
      },
    ],
    correta: 1,
  },
  {
    id: 'an-q13',
    enunciado: html`
      <p>
        Você tira a média dos postos de três detectores, e a precisão média fica abaixo da do melhor deles. Qual é a
        causa mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os escores dos três detectores estavam em escalas muito diferentes',
        explicacao: 'Os postos resolvem justamente isso: todos vão de 1 a n.',
      },
      {
        texto: 'Um detector fraco recebeu o mesmo voto que o forte',
        explicacao: `Correta. Ele rebaixa anomalias que o forte tinha posto no topo. No projeto do compressor, incluir o Isolation Forest levou a AP de ${n3(combinacao.dois)} para ${n3(combinacao.tres)}.`,
      },
      {
        texto: 'Três detectores juntos decoram os dados: é overfitting',
        explicacao: 'A média dos postos não ajusta parâmetro nenhum. Não há o que decorar.',
      },
      {
        texto: 'Há um erro no código: a média nunca perde do melhor',
        explicacao:
          'Não existe essa garantia. A combinação costuma ajudar quando os detectores são parelhos e erram em casos diferentes.',
      },
    ],
    correta: 1,
  },
  {
    id: 'an-q14',
    enunciado: html`
      <p>
        Um detector sem supervisão funciona bem, e a equipe acaba de confirmar 40 anomalias. Qual é o uso mais
        promissor desses rótulos?
      </p>
    `,
    alternativas: [
      {
        texto: 'Trocar o detector por um classificador treinado só com os sensores',
        explicacao: `Com poucos exemplos, é arriscado. No projeto do compressor, a AP caiu de ${n3(comRotulos.mcd)} para ${n3(comRotulos.supervisionado)}.`,
      },
      {
        texto: 'Treinar um classificador que tenha o escore do detector como feature',
        explicacao: `Correta. O escore resume a forma do normal, e os rótulos afinam a decisão. No projeto do compressor, a AP foi ${n3(comRotulos.juntos)}, contra ${n3(comRotulos.supervisionado)} do classificador sozinho e ${n3(comRotulos.mcd)} do detector.`,
      },
      {
        texto: 'Pôr várias cópias das 40 no treino do detector, para ele as conhecer',
        explicacao: 'O detector aprende o normal. Com as cópias, as anomalias passariam a parecer comuns.',
      },
      {
        texto: 'Acertar o contamination, para a fila sair numa ordem melhor',
        explicacao: 'Esse parâmetro só move o limiar. A ordem da fila não muda.',
      },
    ],
    correta: 1,
  },
];
