/*
 * Holds the lesson's multiple-choice quiz as static data, with nothing computed from the lesson's
 * other modules. A question pairs an HTML statement with four alternatives, and every alternative
 * carries its own explanation, so a wrong pick can be answered with the reason it is wrong. The
 * right answer is stored apart from the alternatives, as a position in their array, which ties the
 * meaning of that number to their order. The questions move from impurity arithmetic and split
 * choice to regression leaves, pruning, importances and instability, and the figures in them are
 * typed by hand.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * Correta counts from zero: in arv-q2 the value 1 selects '0,32'. Reordering alternatives means
 * updating it, and the explanation at that position is the one that opens with "Correta.". Wrong
 * numbers come from specific slips, so a changed statement changes them too. In arv-q10, (0,12 −
 * 0,04) / 4 gives 0,02, while dividing by 5 gives the distractor 0,016. In arv-q8, cut B weighs
 * 600/800 · 4/9 + 200/800 · 0 = 0,333; the theory text repeats that case in a table. Texto and
 * explicacao are ordinary strings that may contain tags such as code, so they need rendering as
 * HTML.
 */
export const questoes: Questao[] = [
  {
    id: 'arv-q1',
    enunciado: html`<p>Os 10 exemplos de um nó são todos da mesma classe. Qual é o Gini dele?</p>`,
    alternativas: [
      {
        texto: '0, porque o nó é puro',
        explicacao: 'Correta. A proporção da única classe é 1, e 1 − 1² = 0: não há mistura nenhuma.',
      },
      {
        texto: '0,5, porque uma classe ficou com tudo',
        explicacao: 'O Gini 0,5 é o de duas classes meio a meio, a maior mistura possível entre duas.',
      },
      {
        texto: '1, porque a pureza é máxima',
        explicacao:
          'O Gini mede impureza, não pureza, e por isso cai com ela. O valor 1 é o máximo da entropia com duas classes.',
      },
      {
        texto: '10, porque os 10 exemplos concordam',
        explicacao:
          'O Gini usa proporções, não contagens. Ele nunca chega a 1, tenha o nó 10 exemplos ou 10 mil.',
      },
    ],
    correta: 0,
  },
  {
    id: 'arv-q2',
    enunciado: html`<p>Um nó tem 8 exemplos da classe A e 2 da classe B. Qual é o Gini dele?</p>`,
    alternativas: [
      {
        texto: '0,20',
        explicacao:
          'Essa é a proporção da minoria, isto é, a taxa de erro de quem responde sempre A. O Gini usa os quadrados.',
      },
      {
        texto: '0,32',
        explicacao: 'Correta. As proporções são 0,8 e 0,2, e 1 − (0,64 + 0,04) = 0,32.',
      },
      {
        texto: '0,68',
        explicacao: 'Essa é a soma dos quadrados, 0,64 + 0,04. Falta subtraí-la de 1.',
      },
      {
        texto: '0,16',
        explicacao: 'Esse é 0,8 · 0,2. Com duas classes, o Gini é o dobro disso: 2·p·(1 − p).',
      },
    ],
    correta: 1,
  },
  {
    id: 'arv-q3',
    enunciado: html`<p>Como uma árvore de decisão escolhe a pergunta de cada nó?</p>`,
    alternativas: [
      {
        texto: 'Sorteia uma feature e procura o melhor limiar dela',
        explicacao:
          'O sorteio de features é da random forest, e lá se sorteia um grupo delas. Uma árvore comum testa todas.',
      },
      {
        texto: 'Testa as divisões possíveis e fica com a de maior ganho, isto é, filhos menos impuros',
        explicacao:
          'Correta. A busca é gulosa: olha só para o nó atual, sem considerar que perguntas virão depois.',
      },
      {
        texto: 'Pega a feature mais correlacionada com as outras, que resume melhor os dados',
        explicacao:
          'A correlação entre features não entra na conta. Interessa como cada divisão separa o alvo.',
      },
      {
        texto: 'Segue a ordem das colunas: a primeira vai na raiz, a segunda no nível seguinte',
        explicacao:
          'A ordem das colunas, no máximo, desempata cortes de ganho igual. A mesma feature pode aparecer em vários níveis, ou em nenhum.',
      },
    ],
    correta: 1,
  },
  {
    id: 'arv-q4',
    enunciado: html`
      <p>
        Uma árvore sem limites acerta 100% no treino e 68% no teste. Qual destas medidas <strong>não</strong> ajuda?
      </p>
    `,
    alternativas: [
      {
        texto: 'Limitar a profundidade com <code>max_depth</code>',
        explicacao:
          'Ajuda: com menos perguntas seguidas, a árvore não consegue isolar cada exemplo do treino.',
      },
      {
        texto: 'Exigir mais exemplos por folha com <code>min_samples_leaf</code>',
        explicacao: 'Ajuda: uma folha com vários exemplos responde pela maioria deles, não pelo ruído de um.',
      },
      {
        texto: 'Padronizar as features com <code>StandardScaler</code>',
        explicacao:
          'Correta. Esta é a que não ajuda: os cortes só dependem da ordem dos valores, e padronizar não muda a ordem. A árvore sai igual e continua decorando.',
      },
      {
        texto: 'Podar a árvore com <code>ccp_alpha</code>',
        explicacao: 'Ajuda: a poda tira os ramos que reduzem pouco o erro para as folhas que custam.',
      },
    ],
    correta: 2,
  },
  {
    id: 'arv-q5',
    enunciado: html`<p>Qual é a entropia, na base 2, de um nó com duas classes meio a meio?</p>`,
    alternativas: [
      { texto: '0 bit', explicacao: 'A entropia 0 é a de um nó puro, em que não há dúvida sobre a classe.' },
      {
        texto: '0,5 bit',
        explicacao:
          'Esse é o Gini do mesmo nó: 1 − (0,25 + 0,25) = 0,5. As duas medidas têm escalas diferentes.',
      },
      {
        texto: '1 bit',
        explicacao:
          'Correta. −0,5·log₂0,5 − 0,5·log₂0,5 = 0,5 + 0,5 = 1: falta uma pergunta de sim ou não para saber a classe.',
      },
      {
        texto: '2 bits',
        explicacao: 'Dois bits são a entropia de quatro classes igualmente prováveis: log₂4 = 2.',
      },
    ],
    correta: 2,
  },
  {
    id: 'arv-q6',
    enunciado: html`<p>O que uma folha de uma árvore de regressão prevê?</p>`,
    alternativas: [
      {
        texto: 'O valor de uma reta ajustada aos exemplos da folha',
        explicacao:
          'Existem árvores assim, com um modelo linear em cada folha, mas não é o que a árvore de regressão comum faz.',
      },
      {
        texto: 'A média dos alvos dos exemplos de treino que caíram nela',
        explicacao:
          'Correta. A média é a constante de menor erro quadrático. Como cada folha dá um valor só, a previsão tem forma de escada.',
      },
      {
        texto: 'O alvo mais frequente entre os exemplos da folha',
        explicacao: 'Essa é a regra da classificação. Com números contínuos, quase nenhum valor se repete.',
      },
      {
        texto: 'O alvo do exemplo de treino mais parecido com o novo',
        explicacao: 'Esse é o k-NN com k = 1. Na folha, todos os exemplos novos recebem a mesma previsão.',
      },
    ],
    correta: 1,
  },
  {
    id: 'arv-q7',
    enunciado: html`
      <p>
        Um banco precisa explicar a cada cliente, em palavras simples, por que o crédito foi negado. Que qualidade da
        árvore de decisão mais pesa aqui?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela costuma ser o modelo que mais acerta em dados de crédito',
        explicacao:
          'Uma árvore sozinha costuma perder para os conjuntos de árvores. E acertar mais não explica uma negativa.',
      },
      {
        texto: 'O caminho da raiz até a folha é uma regra do tipo "se… então"',
        explicacao:
          'Correta. Dá para ler a regra ao cliente: a renda é menor que tanto e houve mais de dois atrasos, logo o pedido foi negado.',
      },
      {
        texto: 'Ela aprende sem precisar de exemplos já rotulados',
        explicacao:
          'A árvore é supervisionada: precisa de clientes antigos com o resultado conhecido, pagou ou não pagou.',
      },
      {
        texto: 'Ela não sofre de overfitting, e as regras valem para todos',
        explicacao:
          'Sem limites, a árvore decora o treino com facilidade, e as regras saem cheias de acasos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'arv-q8',
    enunciado: html`
      <p>
        Um nó tem 400 exemplos de cada classe. O corte A produz (300, 100) e (100, 300); o corte B, (200, 400) e (200, 0).
        Os dois têm taxa de erro 0,25. Qual deles o Gini prefere?
      </p>
    `,
    alternativas: [
      {
        texto: 'O corte A, porque os dois filhos têm o mesmo tamanho',
        explicacao: 'O tamanho só serve de peso. O Gini ponderado de A é 0,375, maior que o de B.',
      },
      {
        texto: 'Nenhum: com a mesma taxa de erro, o Gini também empata',
        explicacao:
          'O Gini separa o que a taxa de erro confunde. Ele é uma curva côncava, que premia os nós mais puros.',
      },
      {
        texto: 'O corte B, porque um dos filhos é puro',
        explicacao:
          'Correta. O Gini ponderado de B é 0,333, contra 0,375 de A. A entropia concorda: 0,689 contra 0,811.',
      },
      {
        texto: 'O corte A, mas a entropia preferiria o B',
        explicacao: 'As duas medidas preferem o B. Elas quase sempre escolhem o mesmo corte.',
      },
    ],
    correta: 2,
  },
  {
    id: 'arv-q9',
    enunciado: html`
      <p>
        As vendas de uma empresa crescem sem parar há dez anos. Uma random forest treinada com o ano como feature prevê os
        próximos cinco. O que se deve esperar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Previsões que continuam a subir no mesmo ritmo',
        explicacao:
          'Quem prolonga a tendência é a regressão linear. Uma árvore só repete médias do que já viu.',
      },
      {
        texto: 'Previsões perto do nível mais alto do treino, sem crescer',
        explicacao:
          'Correta. Todo ano futuro cai na última folha de cada árvore, e ela prevê a média dos últimos anos do treino. Árvores não extrapolam.',
      },
      {
        texto: 'Previsões que caem até ficar negativas',
        explicacao:
          'A previsão é uma média de vendas que já aconteceram. Ela nunca sai da faixa do treino, nem para baixo nem para cima.',
      },
      {
        texto: 'Previsões aleatórias, diferentes em cada ano futuro',
        explicacao:
          'O sorteio da random forest acontece no treino. Depois, os cinco anos caem nas mesmas folhas e recebem o mesmo valor.',
      },
    ],
    correta: 1,
  },
  {
    id: 'arv-q10',
    enunciado: html`
      <p>
        Se um nó virasse folha, erraria 12% dos exemplos de treino. A subárvore embaixo dele tem 5 folhas e erra 4%. Qual
        é o α efetivo do nó na poda por custo-complexidade?
      </p>
    `,
    alternativas: [
      {
        texto: '0,08',
        explicacao:
          'Essa é a redução total do erro. Falta dividi-la pelas folhas a mais que a subárvore custa.',
      },
      {
        texto: '0,016',
        explicacao:
          'Aqui se dividiu por 5. Mas o nó podado ainda é uma folha: a subárvore custa 5 − 1 = 4 folhas a mais.',
      },
      {
        texto: '0,02',
        explicacao:
          'Correta. (0,12 − 0,04) / (5 − 1) = 0,02: cada folha a mais reduz o erro em 2 pontos. Com α acima disso, a subárvore sai.',
      },
      {
        texto: '0,04',
        explicacao: 'Esse é o erro da subárvore. O α compara o erro dela com o do nó transformado em folha.',
      },
    ],
    correta: 2,
  },
  {
    id: 'arv-q11',
    enunciado: html`
      <p>
        Numa árvore de crédito, <code>feature_importances_</code> aponta <code>id_cliente</code>, um número de cadastro
        aleatório, como a feature mais importante. O que aconteceu?
      </p>
    `,
    alternativas: [
      {
        texto: 'O número de cadastro traz uma informação escondida, e a coluna deve ficar',
        explicacao:
          'O número é aleatório e não diz nada sobre clientes novos. A importância alta vem da medida, não do dado.',
      },
      {
        texto:
          'Essa importância é medida no treino e favorece features com muitos valores; use a permutação na validação e tire o id',
        explicacao:
          'Correta. Com um valor por cliente, há limiares de sobra para achar cortes por sorte. Embaralhar a coluna na validação mostra que ela não serve para nada.',
      },
      {
        texto: 'Faltou padronizar: o id tem números grandes e pesou mais que as outras colunas',
        explicacao:
          'A escala não muda uma árvore. O que favorece o id é ter muitos valores distintos, não valores grandes.',
      },
      {
        texto: 'A árvore é rasa demais; com mais profundidade, as outras features passariam o id',
        explicacao:
          'Seria pior. Os nós do fundo têm poucos exemplos, e é neles que um corte por sorte no id mais aparece.',
      },
    ],
    correta: 1,
  },
  {
    id: 'arv-q12',
    enunciado: html`
      <p>
        Você troca 3% das linhas do treino, e a raiz da árvore passa a ser outra feature. Que problema é esse, e o que o
        reduz?
      </p>
    `,
    alternativas: [
      {
        texto: 'Viés alto; uma árvore mais profunda o reduz',
        explicacao:
          'Um modelo de viés alto erra sempre do mesmo jeito, com qualquer amostra. Aqui o modelo muda demais, e mais profundidade piora isso.',
      },
      {
        texto: 'Variância alta; bagging e random forest a reduzem',
        explicacao:
          'Correta. Dois cortes quase empatados trocam de lugar com poucas linhas, e tudo abaixo muda. A média de muitas árvores é bem mais estável.',
      },
      {
        texto: 'Vazamento de dados; separar melhor treino e teste o resolve',
        explicacao:
          'Vazamento é usar no treino uma informação que não existirá na hora de prever. Ele infla a nota do teste, não troca a raiz.',
      },
      {
        texto: 'Maldição da dimensionalidade; tirar features a resolve',
        explicacao:
          'Ela atrapalha métodos baseados em distância, como o k-NN. A raiz de uma árvore pode trocar mesmo com duas features.',
      },
    ],
    correta: 1,
  },
];
