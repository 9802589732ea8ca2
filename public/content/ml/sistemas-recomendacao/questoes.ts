/*
 * Holds the topic's quiz as plain data, with no logic beyond the html tag that builds the
 * statements. Each question carries four alternatives, and correta is the zero-based position of
 * the right one. Each alternative has its own explanation: the right one opens with "Correta." and
 * the others name the mistake behind the choice. Nothing ties the index to that wording, so the
 * two have to be changed together. The project figures quoted here are typed by hand, while the
 * theory page reads its own from the measurements, so new measurements mean updating this text as
 * well.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * Moving an alternative means changing correta too: in rec-q1 the right answer is third, so the
 * value is 2. Wrong numeric options come from specific slips, so editing an input means reworking
 * all four. In rec-q4 the weighted sum is 0.898 × (−1.75) + 0.802 × (−2.2) = −3.336. Dividing by
 * 1.7 gives −1.96 and a prediction of 1.29; skipping the division gives −0.09, dropping the sign
 * gives 5.21, and averaging the raw 2 and 1 gives 1.50. In rec-q9, 1.5 ÷ 2.131 is 0.704, while an
 * ideal with two hits gives 1.5 ÷ 1.631 = 0.920.
 */
export const questoes: Questao[] = [
  {
    id: 'rec-q1',
    enunciado: html`
      <p>
        Na matriz usuário × item, a célula de Ana para o filme "Alien" está vazia. O que isso quer dizer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que a nota dela é 0, abaixo da menor nota da escala',
        explicacao:
          'Tratar o vazio como 0 ensina ao modelo que Ana detesta tudo o que não avaliou. Ela pode nem conhecer o filme.',
      },
      {
        texto: 'Que o dado se corrompeu, e a linha de Ana deve ser descartada',
        explicacao:
          'Vazio é o estado normal de quase todas as células. Descartar as linhas incompletas apagaria a matriz inteira.',
      },
      {
        texto: 'Que falta essa informação, e é ela que o sistema deve prever',
        explicacao:
          'Correta. O sistema estima as células vazias de cada pessoa e recomenda as de maior valor.',
      },
      {
        texto: 'Que ela achou o filme mediano, e a célula vale a média dela',
        explicacao: 'A média pode ser um palpite inicial, mas não é um dado. Nada diz que Ana viu o filme.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rec-q2',
    enunciado: html`
      <p>
        Qual é a diferença entre a filtragem colaborativa e a recomendação baseada em conteúdo?
      </p>
    `,
    alternativas: [
      {
        texto: 'A colaborativa usa o comportamento de muitos usuários; a de conteúdo, as features dos itens',
        explicacao:
          'Correta. A colaborativa só precisa saber quem interagiu com o quê. A de conteúdo precisa de gênero, autor ou sinopse, e dispensa os outros usuários.',
      },
      {
        texto: 'A colaborativa compara usuários; a de conteúdo compara os itens pelas notas que receberam',
        explicacao:
          'Comparar itens pelas notas que receberam é o item-based, que também é filtragem colaborativa.',
      },
      {
        texto: 'A colaborativa precisa de notas explícitas; a de conteúdo funciona com cliques e compras',
        explicacao:
          'As duas funcionam com notas ou com cliques. O item-kNN e o EASE do projeto são colaborativos e só veem compras.',
      },
      {
        texto:
          'A colaborativa resolve o cold start dos itens; a de conteúdo depende de um longo histórico de vendas',
        explicacao: 'É o contrário. Um item novo já tem gênero e autor, mas ainda não tem compradores.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rec-q3',
    enunciado: html`
      <p>
        Por que a similaridade de Pearson centrada subtrai a média de cada usuário antes de calcular o cosseno?
      </p>
    `,
    alternativas: [
      {
        texto: 'Para que a similaridade fique sempre entre 0 e 1',
        explicacao:
          'É o cosseno das notas cruas que nunca é negativo. Depois de centrar, a similaridade vai de −1 a 1.',
      },
      {
        texto: 'Para preencher as células vazias com a média da pessoa',
        explicacao: 'As células vazias continuam fora da conta. Só entram os itens que os dois avaliaram.',
      },
      {
        texto: 'Para dar mais peso aos usuários que avaliaram mais itens em comum',
        explicacao:
          'Centrar não leva em conta quantos itens há em comum. Dois usuários com só dois itens em comum podem ter similaridade 1.',
      },
      {
        texto: 'Para descontar o hábito de dar notas altas ou baixas',
        explicacao:
          'Correta. Sobra o gosto relativo: do que cada um gostou mais, ou menos, do que costuma gostar.',
      },
    ],
    correta: 3,
  },
  {
    id: 'rec-q4',
    enunciado: html`
      <p>
        A média de Ana é 3,25. Duda (similaridade 0,898, média 3,75) deu 2 a "Emma", e Bia (similaridade 0,802,
        média 3,2) deu 1. Qual é a previsão user-based centrada da nota de Ana?
      </p>
    `,
    alternativas: [
      {
        texto: '1,29',
        explicacao:
          'Correta. Os desvios são −1,75 e −2,2. A média ponderada deles é −3,336 ÷ 1,7 = −1,96, e 3,25 − 1,96 ≈ 1,29.',
      },
      {
        texto: '1,50',
        explicacao:
          'Essa é a média simples das notas 2 e 1. Ela ignora as similaridades e a média de cada pessoa.',
      },
      {
        texto: '5,21',
        explicacao:
          'Aqui os desvios entraram em valor absoluto: 3,25 + 1,96. As vizinhas gostaram menos que de costume, e o sinal é negativo.',
      },
      {
        texto: '−0,09',
        explicacao: 'Faltou dividir pela soma das similaridades, 1,7. A conta ficou 3,25 − 3,336.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rec-q5',
    enunciado: html`
      <p>
        Numa fatoração de matrizes sem vieses, como se calcula a nota prevista de um usuário para um item?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pela média das notas que os k usuários mais parecidos deram ao item',
        explicacao: 'Isso é a vizinhança. Depois de treinada, a fatoração não consulta as notas de ninguém.',
      },
      {
        texto: 'Pela distância euclidiana entre o vetor do usuário e o do item',
        explicacao:
          'Assim, os pares mais afastados ganhariam as maiores notas. O modelo multiplica os fatores, não os subtrai.',
      },
      {
        texto: 'Pelo produto interno do vetor do usuário com o do item',
        explicacao:
          'Correta. Multiplica-se fator por fator e soma-se. Para Ana e "Alien": 0,68 × 0,17 + 1,88 × 1,58 ≈ 3,1.',
      },
      {
        texto: 'Pelo cosseno entre o vetor do usuário e o vetor do item',
        explicacao:
          'O cosseno joga fora o tamanho dos vetores e fica entre −1 e 1. Não chegaria a uma nota 4.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rec-q6',
    enunciado: html`
      <p>
        Você aumenta o número de fatores e diminui λ, e o RMSE de treino cai a cada tentativa. Como escolher os
        dois valores?
      </p>
    `,
    alternativas: [
      {
        texto: 'Continuar até o RMSE de treino parar de cair, e ficar com esses valores',
        explicacao:
          'Com fatores suficientes e λ perto de zero, o modelo decora as notas conhecidas. O erro de treino some, e as previsões pioram.',
      },
      {
        texto: 'Pelo erro em notas separadas para validação',
        explicacao: 'Correta. Só as notas que o ajuste não viu mostram quando começa o overfitting.',
      },
      {
        texto: 'Usar um fator por gênero do catálogo, com λ = 0',
        explicacao:
          'Os fatores não correspondem a gêneros. E, sem penalidade, quem tem poucas notas ganha um vetor que só decora essas notas.',
      },
      {
        texto: 'Pelo erro no teste final, que é a medida mais honesta',
        explicacao:
          'Um teste usado para escolher deixa de ser honesto: o resultado sai otimista. A escolha é papel da validação.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rec-q7',
    enunciado: html`
      <p>
        Uma pessoa acabou de criar a conta e ainda não clicou em nada. O que mostrar a ela?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os itens preferidos dos vizinhos dela, pela similaridade de Pearson',
        explicacao:
          'Sem nenhum item avaliado, não há itens em comum. A similaridade dela com todo mundo é 0.',
      },
      {
        texto: 'Os itens de maior escore na fatoração, com o vetor que o ALS der a ela',
        explicacao:
          'Sem notas, só resta a penalidade, e o ALS dá a ela um vetor de zeros. Todos os itens empatam.',
      },
      {
        texto: 'Nada, até que ela avalie itens suficientes para o modelo colaborativo',
        explicacao: 'Uma página vazia não gera cliques, e são eles que formariam o histórico.',
      },
      {
        texto: 'Itens populares e os que combinam com as preferências que ela informou no cadastro',
        explicacao:
          'Correta. Popularidade, perguntas iniciais e features dos itens cobrem o cold start. O modelo colaborativo assume à medida que o histórico cresce.',
      },
    ],
    correta: 3,
  },
  {
    id: 'rec-q8',
    enunciado: html`
      <p>
        Você tem dois anos de compras, com data, e quer estimar como um recomendador se sairá no mês que vem.
        Como separar treino e teste?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sortear 20% das compras para o teste, com uma semente fixa',
        explicacao:
          'A semente torna o sorteio repetível, mas o treino continua com compras posteriores às do teste.',
      },
      {
        texto: 'Treinar com o que veio antes de uma data e testar com o que veio depois',
        explicacao:
          'Correta. É o que acontece em produção. Esconder a última interação de cada usuário é uma alternativa, embora deixe no treino o futuro dos outros.',
      },
      {
        texto: 'Usar validação cruzada com 10 folds embaralhados',
        explicacao:
          'São dez sorteios, todos com o mesmo vazamento. A estimativa fica mais estável e continua otimista.',
      },
      {
        texto: 'Sortear 20% dos livros e pôr no teste todas as compras deles',
        explicacao:
          'Isso só mede o cold start dos itens: um modelo colaborativo não teria como acertar nenhum.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rec-q9',
    enunciado: html`
      <p>
        Uma lista de 5 itens tem esta sequência: relevante, não, relevante, não, não. O usuário tem 3 itens
        relevantes no teste. Quanto vale o NDCG@5? Os descontos das três primeiras posições são 1, 0,631 e 0,5.
      </p>
    `,
    alternativas: [
      {
        texto: '0,400',
        explicacao: 'Essa é a precision@5, 2 ÷ 5. Ela não liga para a posição dos acertos.',
      },
      {
        texto: '0,667',
        explicacao: 'Esse é o recall@5, 2 ÷ 3. Ele seria o mesmo com os dois acertos no fim da lista.',
      },
      {
        texto: '0,704',
        explicacao:
          'Correta. O DCG é 1 + 0,5 = 1,5. O ideal, com os três relevantes no topo, é 2,131. E 1,5 ÷ 2,131 ≈ 0,704.',
      },
      {
        texto: '0,920',
        explicacao:
          'Esse ideal, 1 + 0,631, só conta os dois acertos da lista. O usuário tem três itens relevantes.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rec-q10',
    enunciado: html`
      <p>
        Um modelo novo tem RMSE menor que o atual, mas recebe menos cliques num teste A/B grande. Qual é a
        explicação mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'O RMSE pesa todas as notas por igual, e o cliente só vê o topo da lista',
        explicacao:
          'Correta. O modelo pode ter melhorado nas notas de itens que nunca seriam mostrados e piorado a ordem dos dez primeiros.',
      },
      {
        texto: 'O teste A/B está com defeito, porque um erro menor sempre dá listas melhores',
        explicacao: 'Não há essa garantia. Errar menos, em média, não é o mesmo que ordenar melhor o topo.',
      },
      {
        texto: 'O RMSE deveria ter sido medido no treino, onde há mais notas',
        explicacao: 'O erro de treino é otimista e também não olha para o topo da lista.',
      },
      {
        texto: 'A métrica certa era o MAE, que é menos sensível a erros grandes',
        explicacao:
          'O MAE também é uma média de erros em todas as notas. O que falta é uma métrica de ranking.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rec-q11',
    enunciado: html`
      <p>
        Na livraria do projeto, o EASE tem recall@10 de 0,35 com compras escondidas ao acaso. Nas compras do
        período seguinte, tem 0,13, abaixo dos mais vendidos do mês. Por que tanta diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'O teste no tempo tem menos compras, e a queda é só ruído de amostragem',
        explicacao:
          'Ele tem mais de 11 mil compras, mais que o sorteado. E a queda apareceu em todas as 20 livrarias simuladas.',
      },
      {
        texto: 'No sorteio, o treino vê o futuro e já conhece os lançamentos',
        explicacao:
          'Correta. No corte no tempo, 41% das compras do teste são de livros sem nenhum comprador no treino, e o EASE não tem como indicá-los.',
      },
      {
        texto: 'O λ ficou alto demais; ajustado, o recall no tempo voltaria a 0,35',
        explicacao:
          'Nenhum λ dá peso a um livro cuja coluna só tem zeros, e esses livros são 41% das compras do teste.',
      },
      {
        texto: 'Os clientes mudaram de gosto depois do dia 300',
        explicacao: 'Na simulação, o gosto de cada cliente é fixo. O que muda são os livros à venda.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rec-q12',
    enunciado: html`
      <p>
        No EASE com dois itens, XᵀX + λI = [[3, 1], [1, 3]], e a inversa é P = (1/8) × [[3, −1], [−1, 3]].
        Quanto vale B(1, 2), o peso do item 1 no escore do item 2?
      </p>
    `,
    alternativas: [
      {
        texto: '1/3',
        explicacao: 'Correta. B(1, 2) = −P(1, 2) ÷ P(2, 2) = (1/8) ÷ (3/8) = 1/3.',
      },
      {
        texto: '−1/3',
        explicacao:
          'Faltou o sinal de menos da fórmula. Os dois itens têm um comprador em comum, e o peso sai positivo.',
      },
      {
        texto: '1/8',
        explicacao: 'Esse é −P(1, 2). Falta dividir por P(2, 2) = 3/8.',
      },
      {
        texto: '0',
        explicacao:
          'Só a diagonal de B é zero. B(1, 2) seria zero se os dois itens não tivessem compradores em comum.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rec-q13',
    enunciado: html`
      <p>
        A vitrine dos mais vendidos do mês tem um bom recall, mas mostra só 5% do catálogo. Qual é o risco de
        deixá-la no ar e retreinar com as vendas que ela gera?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nenhum: se os outros 95% não vendem, é porque os clientes não os querem',
        explicacao:
          'Eles podem vender pouco porque ninguém os vê. As vendas dependem também do que a loja mostra.',
      },
      {
        texto: 'O que aparece vende mais e continua aparecendo, e o resto fica sem chance',
        explicacao:
          'Correta. É o ciclo de realimentação. Acompanhar a cobertura o denuncia, e reservar posições para exploração ajuda a quebrá-lo.',
      },
      {
        texto: 'O recall offline vai cair a cada retreino, até a vitrine deixar de funcionar',
        explicacao:
          'Ele pode até subir, porque as compras se concentram no que a vitrine mostra. É por isso que o recall sozinho não revela o problema.',
      },
      {
        texto: 'Overfitting: a vitrine vai decorar o histórico de compras de cada cliente',
        explicacao: 'Ela só guarda uma contagem por livro, igual para todos os clientes.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rec-q14',
    enunciado: html`
      <p>
        Numa livraria, 41% das compras dos próximos dois meses serão de livros que ainda não têm nenhum
        comprador. Que mudança dá ao sistema uma chance de acertá-las?
      </p>
    `,
    alternativas: [
      {
        texto: 'Aumentar o número de fatores da fatoração, para captar gostos mais raros',
        explicacao: 'Sem compras, não há de onde aprender o vetor do livro, tenha ele 2 fatores ou 200.',
      },
      {
        texto: 'Cruzar features do livro, como o gênero, com o gosto de cada cliente',
        explicacao:
          'Correta. O gênero existe antes da primeira venda. No projeto, gênero × vendas do mês dá recall de 0,170, e o híbrido, 0,192. Para os livros sem comprador entrarem nas listas, é preciso ainda estimar as vendas deles: aí o modelo de conteúdo chega a 0,244.',
      },
      {
        texto: 'Trocar o item-kNN pelo EASE, que ajusta todos os pesos de uma vez',
        explicacao:
          'O EASE também só aprende com compras. Um livro sem compradores tem escore 0 para todo mundo.',
      },
      {
        texto: 'Treinar com mais anos de histórico, para a matriz ficar menos esparsa',
        explicacao: 'Os livros novos não estão em nenhum ano passado. As colunas deles continuam vazias.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rec-q15',
    enunciado: html`
      <p>
        O híbrido venceu todos os baselines no teste offline, separado no tempo. Por que ainda fazer um teste
        A/B?
      </p>
    `,
    alternativas: [
      {
        texto: 'Para medir o mesmo recall com mais clientes e reduzir o erro padrão',
        explicacao:
          'O limite do offline não é o tamanho da amostra. Com milhões de compras passadas, ele continuaria sem medir o efeito de recomendar.',
      },
      {
        texto: 'Porque recomendar muda o que o cliente faz, e o histórico não mostra essa mudança',
        explicacao:
          'Correta. O offline premia quem adivinha o que seria comprado de qualquer jeito. O sorteio entre as versões mede as vendas a mais.',
      },
      {
        texto: 'Porque o corte no tempo deixa o futuro vazar para o treino',
        explicacao: 'Quem vaza o futuro é o sorteio das compras. O corte no tempo existe para evitar isso.',
      },
      {
        texto: 'Só por formalidade: um recall 38% maior já garante vendas 38% maiores',
        explicacao:
          'Acertar um livro que o cliente já ia comprar aumenta o recall e não acrescenta nenhuma venda.',
      },
    ],
    correta: 1,
  },
];
