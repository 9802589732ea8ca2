/*
 * Holds the multiple-choice questions of the contingency-table topic as plain data, with an
 * explanation for every alternative, right or wrong. The questions run from expected counts and
 * the choice of test to effect size and multiple testing. Many of their numbers also appear in the
 * theory text or come from the guided project, but here they are typed by hand, so a change in
 * those measurements has to be carried over.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta is a zero-based index into alternativas, so reordering the answers means
 * updating it. In tt-q1 it is 2, the third answer, 3,048 × 789 ÷ 6,000 = 400.8. The explanation at
 * that index begins with "Correta.", which gives a quick way to check the pair after an edit.
 * Distractors carry worked numbers too: in tt-q10, eight useless tests at 5% give 1 − 0.95⁸ ≈
 * 0.34, the 34% quoted. Alternatives are ordinary strings without the html tag, yet tt-q10 writes
 * its less-than sign as an entity, so a new one should follow that form.
 */
export const questoes: Questao[] = [
  {
    id: 'tt-q1',
    enunciado: html`
      <p>
        Uma operadora tem 6.000 clientes, e 789 cancelaram. O plano básico tem 3.048 clientes, e 519 deles cancelaram. Quantos
        cancelamentos o qui-quadrado espera no básico?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 263, porque 789 cancelamentos se dividem por 3 planos',
        explicacao:
          'Dividir por igual suporia planos do mesmo tamanho. O básico tem metade dos clientes, e dele se espera mais ou menos metade dos cancelamentos.',
      },
      {
        texto: 'Os 519 que aconteceram, porque são os dados reais',
        explicacao:
          'Esse é o observado. O esperado é o que haveria se o plano não tivesse relação com o cancelamento. O teste compara os dois.',
      },
      {
        texto: 'Cerca de 401, porque 3.048 × 789 ÷ 6.000 = 400,8',
        explicacao:
          'Correta. É o total da linha vezes o da coluna, dividido por n. Dá no mesmo aplicar aos 3.048 clientes a taxa geral, 13,15%.',
      },
      {
        texto: 'Cerca de 118, porque 519 − 401 = 118',
        explicacao: 'Esse é o excesso, O − E: quantos cancelaram a mais do que se esperava.',
      },
    ],
    correta: 2,
  },
  {
    id: 'tt-q2',
    enunciado: html`
      <p>
        Numa base de 200 mil clientes, a região e o cancelamento dão p = 0,004 e V de Cramér = 0,007. O que concluir?
      </p>
    `,
    alternativas: [
      {
        texto: 'A associação existe, mas é tão fraca que não muda nenhuma decisão',
        explicacao:
          'Correta. Com 200 mil clientes, o teste enxerga diferenças de décimos de ponto. O p diz que ela é real, e o V, que é desprezível.',
      },
      {
        texto: 'A associação é forte, porque p está bem abaixo de 0,05',
        explicacao:
          'Um p pequeno é evidência forte de uma associação, e não de uma associação forte. O tamanho é com o V, que aqui é quase 0.',
      },
      {
        texto: 'Não há associação, porque o V é praticamente zero',
        explicacao:
          'O V é pequeno, mas p = 0,004 diz que o acaso raramente daria isto. Há uma associação, só que minúscula.',
      },
      {
        texto: 'Os dois números se contradizem, e algum foi calculado errado',
        explicacao:
          'Eles medem coisas diferentes. O p depende do número de clientes, e o V o desconta. Com muitos dados, é comum os dois serem pequenos.',
      },
    ],
    correta: 0,
  },
  {
    id: 'tt-q3',
    enunciado: html`
      <p>
        Dois fornecedores mandaram 60 e 6 peças. Na tabela de fornecedor por defeito, a menor casa esperada é 0,45. Que teste usar?
      </p>
    `,
    alternativas: [
      {
        texto: 'O qui-quadrado de independência, porque 66 peças já são mais que 30',
        explicacao:
          'O que conta não é o total, e sim o esperado de cada casa. Com 0,45, a aproximação do qui-quadrado não é confiável.',
      },
      {
        texto: 'O exato de Fisher, que não depende de aproximação',
        explicacao:
          'Correta. Ele soma as chances das tabelas possíveis uma a uma. É a escolha para uma 2 × 2 com alguma casa esperada abaixo de 5.',
      },
      {
        texto: 'O de McNemar, porque são dois fornecedores da mesma peça',
        explicacao:
          'McNemar pede pares: o mesmo item medido duas vezes. Aqui cada peça veio de um fornecedor só.',
      },
      {
        texto: 'O de aderência, porque se conhece a taxa geral de defeitos',
        explicacao:
          'A aderência compara uma variável só com proporções dadas de antemão. Aqui há duas variáveis, e a taxa geral saiu dos próprios dados.',
      },
    ],
    correta: 1,
  },
  {
    id: 'tt-q4',
    enunciado: html`
      <p>
        Em 1.000 tabelas pequenas sem diferença real, o exato de Fisher deu p &lt; 0,05 em 1,6% delas. O que isso mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Há um defeito na simulação: um teste exato rejeitaria 5%',
        explicacao:
          'O exato se refere à conta do p. Com contagens pequenas, há poucas tabelas possíveis e poucos valores de p, e em geral nenhum deles é 5%.',
      },
      {
        texto: 'Ele acerta em 98,4% das tabelas, com ou sem diferença real',
        explicacao:
          'A simulação só tem tabelas sem diferença. Ela não diz quantas diferenças reais o teste acha, e Fisher perde muitas.',
      },
      {
        texto: 'O limite de 0,05 deve baixar para 0,016 nessas tabelas',
        explicacao:
          'Isso o faria rejeitar menos ainda. O limite é a promessa, no máximo 5% de falsos positivos, e ele já a cumpre com sobra.',
      },
      {
        texto: 'Ele é conservador: erra menos que o prometido, mas perde poder',
        explicacao:
          'Correta. Quem rejeita pouco quando não há diferença também rejeita pouco quando há. É o preço de um p em que se pode confiar.',
      },
    ],
    correta: 3,
  },
  {
    id: 'tt-q5',
    enunciado: html`
      <p>
        Os mesmos 400 clientes disseram se estavam satisfeitos antes e depois de um redesenho. Como testar se houve mudança?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com o qui-quadrado de antes e depois, numa tabela de 800 respostas',
        explicacao:
          'As respostas de uma mesma pessoa se parecem, e o teste as trata como independentes. No projeto, isso dá p = 0,047, contra 0,00035 do teste certo.',
      },
      {
        texto: 'Com o exato de Fisher, que dispensa observações independentes',
        explicacao:
          'Fisher dispensa casas grandes, e não a independência. Ele também trataria as 800 respostas como de 800 pessoas.',
      },
      {
        texto: 'Com o de McNemar, só com os clientes que mudaram de resposta',
        explicacao:
          'Correta. Se nada mudou, metade foi para cada lado. No projeto, 11 pioraram e 36 melhoraram: p = 0,00035. O qui-quadrado comum, sem os pares, dá 0,047.',
      },
      {
        texto: 'Com o de McNemar, dividindo quem melhorou pelos 400 clientes',
        explicacao:
          'O teste está certo, mas quem respondeu igual nas duas vezes não entra na conta. A comparação é entre os que melhoraram e os que pioraram.',
      },
    ],
    correta: 2,
  },
  {
    id: 'tt-q6',
    enunciado: html`
      <p>
        O qui-quadrado de uma tabela 3 × 4 deu p = 0,0002. Como saber quais casas puxam o resultado?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pelos resíduos ajustados: as que passam de ±2 fogem do esperado',
        explicacao:
          'Correta. Cada resíduo é a diferença da casa medida em erros padrão, e o sinal diz se há gente a mais ou a menos.',
      },
      {
        texto: 'Pelas contagens: as casas com mais gente pesam mais no qui-quadrado',
        explicacao:
          'Uma casa cheia pode estar exatamente como se esperava, e aí soma zero. O que pesa é a distância até o esperado.',
      },
      {
        texto: 'Pelo V de Cramér, que mostra onde a associação é mais forte',
        explicacao: 'O V é um número só para a tabela inteira. Ele diz quanto, e não onde.',
      },
      {
        texto: 'Pela diferença O − E: a maior delas é sempre a mais importante',
        explicacao:
          'Uma diferença de 20 é enorme onde se esperavam 10, e ruído onde se esperavam 10.000. Por isso ela é dividida pelo erro padrão da casa.',
      },
    ],
    correta: 0,
  },
  {
    id: 'tt-q7',
    enunciado: html`
      <p>Quantos graus de liberdade tem o qui-quadrado de independência de uma tabela 3 × 3?</p>
    `,
    alternativas: [
      {
        texto: '9, um para cada casa da tabela',
        explicacao:
          'As nove casas não são livres: os totais das linhas e das colunas estão dados, e prendem parte delas.',
      },
      {
        texto: '8, o número de casas menos um',
        explicacao:
          'Isso valeria para a aderência com nove categorias, em que só o total geral está dado. Aqui também estão os de cada linha e de cada coluna.',
      },
      {
        texto: '6, que é 3 × (3 − 1)',
        explicacao:
          'Essa conta desconta os totais das linhas e esquece os das colunas. É preciso tirar 1 dos dois lados.',
      },
      {
        texto: '4, que é (3 − 1) × (3 − 1)',
        explicacao:
          'Correta. Preencha quatro casas, duas em cada uma de duas linhas: com os totais dados, as outras cinco saem por diferença.',
      },
    ],
    correta: 3,
  },
  {
    id: 'tt-q8',
    enunciado: html`
      <p>
        Uma central testou os chamados da semana. Contra uma divisão por igual entre os dias, p = 0,013. Contra as proporções do ano
        passado, p = 0,998. O que isso quer dizer?
      </p>
    `,
    alternativas: [
      {
        texto: 'A semana foi anormal, porque os dias ficaram desiguais',
        explicacao:
          'Os dias são desiguais, mas já eram no ano passado. Contra o que costuma acontecer, nada chama a atenção.',
      },
      {
        texto: 'O volume muda com o dia, e mudou do jeito de sempre',
        explicacao:
          'Correta. O primeiro teste descarta a divisão por igual, e o segundo não vê diferença para o ano passado. A escala da equipe pode seguir a mesma.',
      },
      {
        texto: 'Há 99,8% de chance de a semana ser igual às do ano passado',
        explicacao:
          'O p não é a chance de a hipótese ser verdadeira. Ele diz que, com as proporções do ano passado, quase toda semana se afastaria delas mais que esta.',
      },
      {
        texto: 'Os testes se contradizem, e é preciso juntar mais semanas',
        explicacao:
          'Eles respondem a perguntas diferentes, cada um com as suas contagens esperadas. Não há contradição.',
      },
    ],
    correta: 1,
  },
  {
    id: 'tt-q9',
    enunciado: html`
      <p>
        Uma tabela 2 × 2 com 80 clientes deu χ² = 11,43 e p = 0,0007. Quanto vale o V de Cramér?
      </p>
    `,
    alternativas: [
      {
        texto: '0,14, que é 11,43 ÷ 80',
        explicacao: 'Falta a raiz. Esse é o V ao quadrado.',
      },
      {
        texto: '0,27, que é √(11,43 ÷ (80 × 2))',
        explicacao: 'O k é 2, mas quem entra na conta é k − 1. Numa tabela 2 × 2 ele é 1 e não muda nada.',
      },
      {
        texto: '0,38, que é √(11,43 ÷ 80)',
        explicacao:
          'Correta. Com k − 1 = 1, sobra a raiz de χ² ÷ n. É uma associação forte: no exemplo do artigo, 75% compraram com o cupom e 37,5% sem ele.',
      },
      {
        texto: '0,9993, que é 1 − 0,0007',
        explicacao:
          'O p não mede o tamanho da associação, e 1 − p também não. Com mais clientes e as mesmas taxas, o p cairia e o V ficaria igual.',
      },
    ],
    correta: 2,
  },
  {
    id: 'tt-q10',
    enunciado: html`
      <p>
        Você vai escolher, entre 8 variáveis categóricas, as que entram num modelo, com um qui-quadrado de cada uma contra o alvo. O
        que fazer com os 8 p-valores?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ficar com as que têm p &lt; 0,05, porque cada teste já controla o próprio erro',
        explicacao:
          'Cada teste inútil tem 5% de chance de passar. Com 8 deles, a chance de algum passar por acaso chega a 34%.',
      },
      {
        texto: 'Ficar com a de menor p, porque as outras podem ser acaso',
        explicacao:
          'Isso joga fora variáveis boas. No projeto, três influem no cancelamento, e as três têm p abaixo de 0,00001.',
      },
      {
        texto: 'Tirar a média dos 8 e aprovar todas se ela ficar abaixo de 0,05',
        explicacao:
          'A média mistura variáveis úteis e inúteis. Bastam algumas inúteis, com p alto, para reprovar as boas.',
      },
      {
        texto: 'Corrigi-los para muitos testes, por exemplo com Benjamini-Hochberg',
        explicacao:
          'Correta. Em média, ele limita a fração de descobertas falsas entre as aprovadas. No projeto, ficaram exatamente as 3 variáveis que influem no cancelamento.',
      },
    ],
    correta: 3,
  },
  {
    id: 'tt-q11',
    enunciado: html`
      <p>
        Um fornecedor teve 2 defeitos em 60 peças, e outro, 3 em 6. O qui-quadrado dá p = 0,00004, e o exato de Fisher, p = 0,0041.
        Qual dos dois você relata?
      </p>
    `,
    alternativas: [
      {
        texto: 'O de Fisher, porque com casas esperadas tão pequenas o outro exagera',
        explicacao:
          'Correta. Do segundo fornecedor se esperava 0,45 defeito. Os dois testes veem a diferença, mas a certeza do qui-quadrado é cem vezes maior do que os dados permitem.',
      },
      {
        texto: 'O do qui-quadrado, porque um p menor é uma evidência mais forte',
        explicacao:
          'Só se o p estiver certo. Escolher o teste pelo menor p é escolher a resposta antes da pergunta.',
      },
      {
        texto: 'A média dos dois, cerca de 0,002, para equilibrar os erros',
        explicacao:
          'Os p-valores de dois testes dos mesmos dados não se combinam assim. Aqui um deles é exato, e o outro, uma aproximação ruim.',
      },
      {
        texto: 'Tanto faz, porque os dois ficam abaixo de 0,05',
        explicacao:
          'A decisão a 5% é a mesma, mas o número vai para o relatório. E com um limite de 0,001, ou com muitos testes a corrigir, ela mudaria.',
      },
    ],
    correta: 0,
  },
];
