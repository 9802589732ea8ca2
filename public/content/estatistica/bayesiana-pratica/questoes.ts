/*
 * Holds the eleven multiple-choice questions of the topic, each with four alternatives and an
 * explanation for every one of them, right or wrong. The index in correta counts from zero and is
 * the only machine-readable mark of the right answer; the explanation at that position also opens
 * with the word Correta. Moving an alternative therefore means updating correta in the same edit.
 * Several questions reuse one A/B test, with its 96% chance that B is better, its 0.2-point
 * threshold and its 40,000 draws, so a changed figure has to be carried through all of them.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The quoted figures can be recomputed. In bp-q1 the likelihoods p²(1 - p)⁸ are 0.00430, 0.00671
 * and 0.00519, which normalise to 0.266, 0.414 and 0.320; the binomial coefficient cancels. In
 * bp-q2, 1 - 0.076/2 = 0.962. In bp-q4, the 8.5% left over is 4% where B is worse plus 4.5% where
 * it wins by less than 0.2 point. In bp-q8, w weighs the segment's own estimate, leaving 0.64 for
 * the mean. In bp-q9, Beta(2 + 3, 48 + 37) has mean 5/90 = 5.6%; the wrong options are the raw
 * rate, the prior mean and their plain average.
 */
export const questoes: Questao[] = [
  {
    id: 'bp-q1',
    enunciado: html`
      <p>
        A taxa de conversão só pode ser 10%, 20% ou 30%, e antes dos dados as três são igualmente prováveis. Vieram 2 conversões
        em 10 visitas. Qual taxa tem a maior posteriori?
      </p>
    `,
    alternativas: [
      {
        texto: '10%, porque poucas conversões puxam a estimativa para baixo',
        explicacao:
          'Com uma taxa de 10%, o esperado seria 1 conversão. Ver 2 é possível, mas menos provável que com 20%: a posteriori dela é 0,266.',
      },
      {
        texto: '20%, com probabilidade perto de 0,41',
        explicacao:
          'Correta. É a taxa que melhor explica 2 em 10. Mesmo assim, 10% (0,266) e 30% (0,320) continuam bem possíveis.',
      },
      {
        texto: '20%, com probabilidade quase 1, porque 2 ÷ 10 é exatamente 20%',
        explicacao:
          'A taxa é essa, mas a certeza não. Dez visitas são poucas, e as outras duas taxas somam mais da metade da probabilidade.',
      },
      {
        texto: 'Nenhuma: com a mesma priori, as três continuam empatadas',
        explicacao:
          'A priori igual sai da conta, e quem decide é a verossimilhança. Ela é diferente em cada taxa.',
      },
    ],
    correta: 1,
  },
  {
    id: 'bp-q2',
    enunciado: html`
      <p>
        No mesmo teste A/B, P(B &gt; A) = 96% com a priori uniforme, e o teste z bilateral dá p = 0,076, não significativo. Como
        as duas coisas cabem juntas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Uma das contas está errada: 96% de chance deveria dar p = 0,04',
        explicacao:
          'Daria, se o teste fosse unilateral: 0,076 ÷ 2 = 0,038. O p bilateral conta as duas caudas.',
      },
      {
        texto: 'A análise bayesiana precisa de menos dados para provar a mesma coisa',
        explicacao:
          'Os dados são os mesmos, e com priori uniforme nenhuma informação foi acrescentada. Mudou só a pergunta.',
      },
      {
        texto: 'A priori uniforme favorece B, que é a versão nova',
        explicacao:
          'A mesma priori foi usada nas duas versões, e ela não prefere nenhuma. Troque os nomes, e sai P(A > B) = 96%.',
      },
      {
        texto: 'Elas respondem a perguntas diferentes',
        explicacao:
          'Correta. Uma é a chance de B ser melhor. A outra é a chance de ver uma diferença assim, para qualquer lado, se as versões fossem iguais. Com priori plana, P(B > A) ≈ 1 − p ÷ 2 = 0,962.',
      },
    ],
    correta: 3,
  },
  {
    id: 'bp-q3',
    enunciado: html`
      <p>
        A perda esperada de escolher B é 0,008 ponto de conversão. A de escolher A é 0,9 ponto. O que isso diz sobre a decisão?
      </p>
    `,
    alternativas: [
      {
        texto: 'Escolher B é seguro: em média, perde-se muito pouco',
        explicacao:
          'Correta. A perda junta a chance de errar e o tamanho do erro. A de B fica bem abaixo do limite de 0,05 ponto.',
      },
      {
        texto: 'B converte 0,9 ponto a mais que A, com certeza',
        explicacao:
          'A diferença das perdas é o ganho <em>médio</em> de B, perto de 0,9 ponto. Em torno dele há muita incerteza, e B pode até ser pior.',
      },
      {
        texto: 'B tem 0,8% de chance de ser a versão pior',
        explicacao:
          'A perda é medida em pontos de conversão, e não em chance. A chance de B ser pior é de 4%.',
      },
      {
        texto: 'É preciso continuar o teste, porque a perda de B ainda não é zero',
        explicacao:
          'Ela nunca chega a zero, porque sempre sobra alguma chance de B ser pior. Por isso se fixa um limite pequeno.',
      },
    ],
    correta: 0,
  },
  {
    id: 'bp-q4',
    enunciado: html`
      <p>
        P(B &gt; A) = 96%, mas a chance de o ganho passar de 0,2 ponto, o mínimo que paga a troca, é 91,5%. Por que a segunda é
        menor?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque a ROPE desconta a margem de erro dos sorteios',
        explicacao:
          'Com 40.000 sorteios, esse erro é de uns 0,1 ponto percentual. A ROPE não tem a ver com ele: é uma decisão do negócio.',
      },
      {
        texto: 'Porque a ROPE torna a priori mais pessimista',
        explicacao:
          'A ROPE não mexe na priori nem na posteriori. Ela só divide a mesma posteriori em três partes.',
      },
      {
        texto: 'Porque em parte dos cenários B é melhor, mas por pouco',
        explicacao:
          'Correta. Nesses cenários, o ganho fica entre 0 e 0,2 ponto, dentro da ROPE. Eles contam em P(B > A) e não pagam a troca.',
      },
      {
        texto: 'Porque nos outros 8,5% dos cenários B é pior que A',
        explicacao:
          'B só é pior em 4% deles. Os 8,5% incluem também os cenários em que ela é melhor por menos de 0,2 ponto.',
      },
    ],
    correta: 2,
  },
  {
    id: 'bp-q5',
    enunciado: html`
      <p>
        Com 200 visitas por versão, P(B &gt; A) deu 89% com a priori uniforme e 57% com a Beta(500, 9.500). As duas prioris têm
        defensores na equipe. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ficar com os 89%, porque a priori uniforme não tem opinião',
        explicacao:
          'Ela tem: diz que uma conversão de 80% é tão provável quanto uma de 5%. Ninguém na loja acredita nisso.',
      },
      {
        texto: 'Dizer que faltam dados para decidir',
        explicacao:
          'Correta. Se prioris razoáveis levam a decisões diferentes, quem está decidindo é a priori. Com 4.000 visitas, as prioris fracas e moderadas já concordam.',
      },
      {
        texto: 'Usar a média das duas, 73%',
        explicacao:
          'A média esconde a discordância, que é o resultado mais importante. Nenhuma das duas análises dá 73%.',
      },
      {
        texto: 'Ficar com os 57%, porque a priori mais forte traz mais informação',
        explicacao:
          'Ela só traz informação se vier de dados de verdade. Vale 10.000 visitas, contra 200 do teste, e mal deixa o teste falar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'bp-q6',
    enunciado: html`
      <p>
        Em testes A/A, a regra "declare um vencedor se P(B &gt; A) passar de 95% ou cair abaixo de 5%" achou um vencedor em 41%
        dos testes, quando aplicada todo dia. No fim, uma vez só, foram 9,4%. De onde vem a diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'De repetir a regra: cada olhada é mais uma chance de o ruído cruzar o limite',
        explicacao:
          'Correta. A posteriori de cada dia está certa. Parar no primeiro dia favorável é que escolhe os dias de sorte.',
      },
      {
        texto: 'Da priori uniforme: com a priori certa, a regra acharia um vencedor em 5% dos testes',
        explicacao:
          'Uma priori cética diminui os falsos vencedores, mas repetir a regra continua a aumentá-los. E a priori era a mesma nos dois números.',
      },
      {
        texto: 'Do começo do teste: com poucas visitas, a posteriori está errada',
        explicacao:
          'Ela é larga, e não errada. Em cada dia, sozinho, perto de 10% dos testes passam do limite. O que soma é olhar 20 vezes.',
      },
      {
        texto: 'De os testes A/A terem diferenças pequenas, que a olhada diária percebe',
        explicacao: 'Num teste A/A as duas versões são idênticas. Todo vencedor é falso, no fim ou no meio.',
      },
    ],
    correta: 0,
  },
  {
    id: 'bp-q7',
    enunciado: html`
      <p>
        B ganhou 1,34 ponto na semana 1 e 0,22 nas semanas 3 e 4. Que número usar para decidir se a troca compensa?
      </p>
    `,
    alternativas: [
      {
        texto: 'O da semana 1, antes que os clientes se cansassem da versão',
        explicacao:
          'Eles não se cansaram: deixaram de estranhar. Depois da troca, o checkout será novidade por uma semana e rotina por anos.',
      },
      {
        texto: 'A média das quatro semanas, que usa todos os dados',
        explicacao:
          'Mais dados ajudam quando medem a mesma coisa. Aqui a semana 1 mede também a novidade, e a média sairia mais que o dobro do ganho que fica.',
      },
      {
        texto: 'Nenhum: se o efeito mudou, o teste é inválido',
        explicacao:
          'O teste é bom, e mostrou justamente a mudança. Basta ler as semanas em que o efeito já assentou.',
      },
      {
        texto: 'O das semanas 3 e 4',
        explicacao:
          'Correta. É o que sobra depois de passar a novidade, e é com isso que a loja vai conviver.',
      },
    ],
    correta: 3,
  },
  {
    id: 'bp-q8',
    enunciado: html`
      <p>
        Um modelo hierárquico de 12 segmentos deu w = 0,36. O que acontece com a estimativa de cada segmento?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela é multiplicada por 0,36, e os ganhos ficam todos menores',
        explicacao:
          'O que se multiplica é a <em>distância até a média</em>. Um segmento abaixo da média sobe.',
      },
      {
        texto: 'Ela muda pouco: 64% é dela mesma e 36% é da média de todos',
        explicacao: 'Os pesos estão trocados. O w é o peso da estimativa do próprio segmento.',
      },
      {
        texto: 'Ela encolhe bastante: 36% é dela mesma e 64% é da média de todos',
        explicacao:
          'Correta. Um w baixo quer dizer que a maior parte das diferenças entre os segmentos é ruído.',
      },
      {
        texto: 'Ela é descartada em 64% dos segmentos, os menos confiáveis',
        explicacao:
          'Nenhum segmento é descartado. Todos ficam, e cada um é puxado para a média na mesma proporção.',
      },
    ],
    correta: 2,
  },
  {
    id: 'bp-q9',
    enunciado: html`
      <p>
        A priori da taxa de um anúncio é Beta(2, 48). Ele teve 3 cliques em 40 exibições. Qual é a média da posteriori?
      </p>
    `,
    alternativas: [
      {
        texto: '7,5%',
        explicacao: 'Essa é a taxa bruta, 3 ÷ 40. Ela ignora o que já se sabia dos outros anúncios.',
      },
      {
        texto: '5,6%',
        explicacao: 'Correta. A posteriori é Beta(2 + 3, 48 + 37) = Beta(5, 85), de média 5 ÷ 90.',
      },
      {
        texto: '4%',
        explicacao: 'Essa é a média da priori, 2 ÷ 50. Os 3 cliques em 40 ainda não entraram na conta.',
      },
      {
        texto: '5,75%',
        explicacao:
          'Essa é a média simples de 4% e 7,5%. A priori vale 50 exibições, e os dados são 40: os pesos não são iguais.',
      },
    ],
    correta: 1,
  },
  {
    id: 'bp-q10',
    enunciado: html`<p>Que relação há entre a regressão ridge e a estatística bayesiana?</p>`,
    alternativas: [
      {
        texto: 'A penalidade equivale a uma priori normal, de média zero, nos coeficientes',
        explicacao:
          'Correta. Quanto mais estreita a priori, mais forte a penalidade: ela é proporcional ao inverso da variância da priori.',
      },
      {
        texto: 'A penalidade equivale a uma priori uniforme nos coeficientes',
        explicacao:
          'Com a priori uniforme, a posteriori é a própria verossimilhança, e o resultado é a regressão comum, sem penalidade.',
      },
      {
        texto: 'A ridge sorteia os coeficientes de uma posteriori e usa a média dos sorteios',
        explicacao:
          'Ela não sorteia nada: resolve uma equação. O resultado coincide com a média de uma posteriori, que aqui tem fórmula.',
      },
      {
        texto: 'Nenhuma: a penalidade é só um truque para o cálculo não falhar',
        explicacao:
          'Ela também ajuda o cálculo quando as colunas são parecidas. Mas diz algo sobre os coeficientes: que valores enormes são improváveis.',
      },
    ],
    correta: 0,
  },
  {
    id: 'bp-q11',
    enunciado: html`<p>Para que serve o algoritmo de Metropolis?</p>`,
    alternativas: [
      {
        texto: 'Para achar o valor mais provável da posteriori',
        explicacao:
          'Isso é otimização. O Metropolis às vezes aceita um valor menos provável, e de propósito: ele quer a distribuição toda.',
      },
      {
        texto: 'Para escolher a priori que melhor combina com os dados',
        explicacao:
          'A priori vem antes. O Metropolis recebe a posteriori já definida, a menos de uma constante.',
      },
      {
        texto: 'Para decidir quando um teste A/B pode parar',
        explicacao:
          'Quem faz isso é uma regra de decisão, como a perda esperada. O Metropolis só ajuda a calcular a posteriori que ela usa.',
      },
      {
        texto: 'Para sortear valores de uma posteriori que não tem fórmula pronta',
        explicacao:
          'Correta. Basta saber calculá-la a menos de uma constante, porque ele só usa a razão entre dois valores.',
      },
    ],
    correta: 3,
  },
];
