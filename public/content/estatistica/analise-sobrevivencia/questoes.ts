/*
 * Holds the lesson's multiple-choice questions as plain data, with no logic of its own. Each
 * question pairs an HTML statement with four alternatives, and each alternative carries its own
 * explanation, so a wrong choice gets an answer to the specific mistake behind it. The right one
 * is marked by position, not by a flag on the alternative. Several questions quote results of the
 * guided project as typed text, such as the medians of 3,4 and 11,7 months, the 9,8% risk and the
 * 0,53 ratio; unlike the theory text, they don't follow the computed measures when those change.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta is a zero-based index into alternativas, so reordering the alternatives means updating
 * it; the explanation at that index is the one starting with "Correta." Numeric distractors come
 * from definite errors, so changing a statement's numbers means recomputing them all. In sv-q4,
 * with 6, 5 and 3 at risk, the answer is 5/6 × 4/5 × 2/3 = 0,444. The others are 1 − 3/6 = 0,500,
 * which ignores censoring, 2/3 = 0,667, which keeps only the last factor, and 1 − (1/6 + 1/5 +
 * 1/3) = 0,300, which adds the fractions. In sv-q7, a ratio of 0,53 is a drop of 47%.
 */
export const questoes: Questao[] = [
  {
    id: 'sv-q1',
    enunciado: html`
      <p>Uma cliente assinou há três meses e continua assinando. O que se sabe do tempo que ela fica até cancelar?</p>
    `,
    alternativas: [
      {
        texto: 'Que é de três meses, o tempo observado até hoje',
        explicacao:
          'Três meses é só até onde deu para olhar. Ela não cancelou hoje: contar o tempo como completo encurta a permanência de todos os que ainda assinam.',
      },
      {
        texto: 'Nada, e por isso ela deve sair da análise',
        explicacao:
          'Sabe-se que ela passou pelos três primeiros meses, e isso é informação. Tirá-la deixaria nos dados só quem já cancelou.',
      },
      {
        texto: 'Que é de pelo menos três meses: a observação é censurada à direita',
        explicacao:
          'Correta. O fim está no futuro, à direita do que foi observado. A análise de sobrevivência usa os três meses e não inventa o resto.',
      },
      {
        texto: 'Que ela não vai cancelar, porque já passou do começo, que é a parte mais arriscada',
        explicacao:
          'O risco costuma cair depois do começo, mas não chega a zero. Continuar assinando hoje não diz nada certo sobre o ano que vem.',
      },
    ],
    correta: 2,
  },
  {
    id: 'sv-q2',
    enunciado: html`
      <p>
        "Entre os clientes que já cancelaram, a mediana foi de 3,4 meses. Então metade dos clientes fica menos que isso." Qual é o
        erro?
      </p>
    `,
    alternativas: [
      {
        texto: 'A conta deixa de fora quem ainda assina, que é justamente quem fica mais',
        explicacao:
          'Correta. No projeto, mais da metade ainda assinava. Com eles na conta, a mediana de Kaplan-Meier foi de 11,7 meses.',
      },
      {
        texto: 'Devia ser a média, porque a mediana ignora os clientes que ficaram muito tempo',
        explicacao:
          'A média só desses clientes teria o mesmo problema. O que falta não é outra medida, são os clientes que ainda não cancelaram.',
      },
      {
        texto: 'Faltou um intervalo de confiança, porque a amostra pode ser pequena',
        explicacao:
          'Um intervalo mediria o acaso. Aqui há um viés, e ele continuaria igual com um milhão de clientes.',
      },
      {
        texto: 'Nenhum: só de quem cancelou se conhece o tempo completo',
        explicacao:
          'Conhecer o tempo completo é o que torna esse grupo diferente dos outros: nele sobra quem saiu cedo. Ele não representa todos os clientes.',
      },
    ],
    correta: 0,
  },
  {
    id: 'sv-q3',
    enunciado: html`<p>Como um cliente censurado no mês 8 entra no estimador de Kaplan-Meier?</p>`,
    alternativas: [
      {
        texto: 'Como um cancelamento no mês 8, o último em que foi visto',
        explicacao: 'Ele não cancelou. Contá-lo assim criaria um degrau que não existe e derrubaria a curva.',
      },
      {
        texto: 'Não entra, porque o tempo dele está incompleto',
        explicacao:
          'Sem ele, haveria menos gente em risco nos meses 1 a 8, e cada cancelamento pesaria mais do que deve.',
      },
      {
        texto: 'Em risco até o fim da curva, porque nunca cancelou',
        explicacao:
          'Depois do mês 8 ninguém sabe se ele continua. Mantê-lo em risco seria supor que ficou, e a curva sairia alta demais.',
      },
      {
        texto: 'Em risco até o mês 8, e fora da conta depois',
        explicacao: 'Correta. Ele está no denominador enquanto é observado e nunca no numerador.',
      },
    ],
    correta: 3,
  },
  {
    id: 'sv-q4',
    enunciado: html`
      <p>
        Houve cancelamento em três momentos, um em cada. Estavam em risco 6, 5 e 3 clientes. Quanto vale S depois do terceiro?
      </p>
    `,
    alternativas: [
      {
        texto: '0,500',
        explicacao:
          'É 1 − 3/6, como se só houvesse os 6 clientes do começo e nenhum censurado. Mas de 5 em risco passou-se a 3 com um cancelamento só: alguém foi censurado.',
      },
      {
        texto: '0,444',
        explicacao: 'Correta. É o produto (5/6) × (4/5) × (2/3): passar por cada um dos três momentos.',
      },
      {
        texto: '0,667',
        explicacao:
          'Essa é a fração que passa só pelo terceiro momento, 2/3, ou o S depois do segundo. Falta multiplicar as três.',
      },
      {
        texto: '0,300',
        explicacao:
          'É 1 − (1/6 + 1/5 + 1/3). As frações que cancelam não se somam, porque cada uma é de um grupo diferente, o dos que ainda restavam.',
      },
    ],
    correta: 1,
  },
  {
    id: 'sv-q5',
    enunciado: html`
      <p>
        Para prever quem cancela nos primeiros 90 dias, uma equipe treina um classificador com todos os clientes. Quem ainda assina
        entra como "não". Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Faltam exemplos de "sim", e as classes ficam desbalanceadas',
        explicacao:
          'Classes desbalanceadas têm remédio e não estragam os rótulos. Aqui, uma parte dos "não" está errada.',
      },
      {
        texto: 'Um classificador não pode prever o tempo até um evento',
        explicacao:
          'Com uma janela fixa, pode: "cancela em 90 dias?" é uma pergunta de sim ou não. Só é preciso que todos no treino tenham tido os 90 dias.',
      },
      {
        texto: 'Quem entrou há pouco vira "não" sem ter tido os 90 dias',
        explicacao:
          'Correta. Um cliente de 10 dias ainda pode cancelar. Deixe-o fora do treino ou use um modelo de sobrevivência.',
      },
      {
        texto: 'Quem assina há anos não devia entrar, porque o comportamento dele já mudou',
        explicacao:
          'Clientes antigos podem mesmo ser diferentes, mas o rótulo deles está certo: passaram dos 90 dias sem cancelar.',
      },
    ],
    correta: 2,
  },
  {
    id: 'sv-q6',
    enunciado: html`
      <p>
        Num serviço, 9,8% dos clientes cancelam no primeiro mês. Depois do oitavo, só uns 4% dos que restam cancelam a cada mês. Que
        modelo combina com isso?
      </p>
    `,
    alternativas: [
      {
        texto: 'Uma Weibull com forma menor que 1',
        explicacao:
          'Correta. Com a forma abaixo de 1, o risco cai com o tempo: quem passa do começo tende a ficar.',
      },
      {
        texto: 'Uma Weibull com forma maior que 1',
        explicacao: 'Nela o risco sobe com o tempo, como numa peça que se desgasta.',
      },
      {
        texto: 'Um exponencial, com a média dos riscos dos meses',
        explicacao:
          'No exponencial o risco é o mesmo em todos os meses. Ele preveria cancelamentos de menos no começo e de mais depois.',
      },
      {
        texto: 'Um exponencial, porque a curva de quem fica cai cada vez mais devagar',
        explicacao:
          'No exponencial ela também cai cada vez mais devagar, mas só porque resta menos gente. A fração dos que restam que cancela seria sempre a mesma.',
      },
    ],
    correta: 0,
  },
  {
    id: 'sv-q7',
    enunciado: html`
      <p>
        Num modelo de Cox com plano e idade, a razão de risco do premium, comparado com o básico, é 0,53. O que isso quer dizer?
      </p>
    `,
    alternativas: [
      {
        texto: '53% dos clientes premium cancelam até o fim do período',
        explicacao:
          'Quem diz quantos cancelam é a curva de sobrevivência. A razão de risco só compara dois clientes.',
      },
      {
        texto: 'Um cliente premium fica 53% mais tempo que um básico da mesma idade',
        explicacao:
          'A razão é entre riscos, não entre tempos. E quanto tempo a mais ele fica depende também do risco de base.',
      },
      {
        texto: 'O premium diminui em 53% o risco de cancelar em cada mês',
        explicacao: 'O risco é multiplicado por 0,53. A queda, portanto, é de 47%.',
      },
      {
        texto: 'A cada mês, um premium tem cerca de metade do risco de um básico da mesma idade',
        explicacao:
          'Correta. O risco do premium é o do básico vezes 0,53, em qualquer mês. A idade é a mesma porque também está no modelo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'sv-q8',
    enunciado: html`
      <p>As curvas de Kaplan-Meier do básico e do premium se cruzam no mês 10. O que isso diz do modelo de Cox com o plano?</p>
    `,
    alternativas: [
      {
        texto: 'Que a razão de risco é 1, e o plano pode sair do modelo',
        explicacao:
          'O plano importa: protege numa fase e atrapalha na outra. Um número só para os dois períodos pode até dar perto de 1 e esconder isso.',
      },
      {
        texto: 'Que os riscos não são proporcionais: use efeitos que mudam com o tempo ou estratos',
        explicacao:
          'Correta. Com uma razão de risco constante, uma curva ficaria sempre acima da outra. Se elas se cruzam, a razão mudou no caminho.',
      },
      {
        texto: 'Que há censura demais, e só quem cancelou deve entrar no modelo',
        explicacao:
          'A censura não faz curvas se cruzarem, e tirar os censurados traria o viés que o método evita.',
      },
      {
        texto: 'Nada, porque o Cox aceita um risco de base de qualquer forma',
        explicacao:
          'O risco de base é livre, mas é o mesmo para os dois planos. O que o Cox supõe é que a razão entre eles não muda.',
      },
    ],
    correta: 1,
  },
  {
    id: 'sv-q9',
    enunciado: html`
      <p>Um modelo de churn tem índice C de 0,61 em clientes novos. Um risco sorteado tem 0,50. Como ler o 0,61?</p>
    `,
    alternativas: [
      {
        texto: 'O modelo acerta se o cliente cancela ou não em 61% dos casos',
        explicacao:
          'Isso seria a acurácia, que pede saber quem cancela. O índice C compara clientes dois a dois.',
      },
      {
        texto: 'O modelo põe na ordem certa 61% dos pares comparáveis',
        explicacao:
          'Correta. Em 61 de cada 100 pares, quem cancelou primeiro tinha o risco maior. O sorteio acerta 50.',
      },
      {
        texto: 'O modelo explica 61% da variação do tempo de permanência',
        explicacao: 'Isso seria um R². O índice C só olha a ordem, e nele o acaso vale 0,5, não 0.',
      },
      {
        texto: 'O modelo é inútil, porque abaixo de 0,70 a ordem é praticamente sorteada',
        explicacao:
          'Sorteada seria 0,50. Com 0,61, ligar primeiro para os de maior risco já encontra mais cancelamentos que ligar ao acaso.',
      },
    ],
    correta: 1,
  },
  {
    id: 'sv-q10',
    enunciado: html`
      <p>
        As curvas de sobrevivência de dois planos parecem diferentes, e há muitos clientes censurados. Que teste diz se a diferença
        passa do acaso?
      </p>
    `,
    alternativas: [
      {
        texto: 'O teste t, com os tempos médios dos dois planos',
        explicacao:
          'A média trataria o tempo dos censurados como completo. O plano com mais clientes novos pareceria pior.',
      },
      {
        texto: 'O qui-quadrado da tabela de plano por cancelou ou não',
        explicacao:
          'A tabela esquece há quanto tempo cada um é observado. Um plano recém-lançado teria poucos cancelamentos só por ser novo.',
      },
      {
        texto: 'O log-rank',
        explicacao:
          'Correta. A cada cancelamento, ele compara os grupos só entre os clientes que ainda estavam em risco, e assim usa também os censurados.',
      },
      {
        texto: 'O de Shapiro-Wilk',
        explicacao: 'Ele testa se os dados de um grupo seguem a normal. Não compara grupos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'sv-q11',
    enunciado: html`
      <p>
        Clientes insatisfeitos param de usar o aplicativo e somem dos dados semanas antes de cancelar. Eles entram na análise como
        censurados. O que acontece com a curva de Kaplan-Meier?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sai otimista, porque a censura ficou informativa: some justamente quem ia cancelar',
        explicacao:
          'Correta. O método supõe que os censurados têm o mesmo risco de quem continua. Aqui têm um risco bem maior, e os cancelamentos deles nunca são contados.',
      },
      {
        texto: 'Sai pessimista, porque cada cliente que some conta como cancelamento',
        explicacao:
          'Um censurado nunca conta como cancelamento. O problema é o contrário: cancelamentos de verdade ficam de fora.',
      },
      {
        texto: 'Não muda, porque o Kaplan-Meier corrige qualquer tipo de censura',
        explicacao:
          'Ele só corrige a censura que não depende do risco, como a de uma data de corte igual para todos.',
      },
      {
        texto: 'Só fica mais incerta, porque há menos clientes em risco',
        explicacao:
          'Fica mais incerta e também enviesada. Mais clientes diminuiriam a incerteza, mas não o viés.',
      },
    ],
    correta: 0,
  },
];
