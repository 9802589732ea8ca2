/*
 * Holds the K-Means quiz as one typed constant array, with no logic of its own. Each entry pairs a
 * question, built through the html tag, with four alternatives, and each alternative carries its
 * own explanation, so a wrong choice gets a reason as well as the right one. The right alternative
 * is marked by position in correta, not by a flag on the alternative, so the order inside each
 * list is part of the data. Several explanations quote numbers worked out in the theory article,
 * which ties the two texts together: a result changed in one has to be changed in the other.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The correta index counts from zero: in km-q9 it is 2, which selects the third alternative, 2/3,
 * from squared distances 1, 1 and 4, so 4/6. Reordering or inserting alternatives means updating
 * it, and moving the explanation that opens with "Correta.", since that word is plain text not
 * derived from the index. Ids run from km-q1 to km-q15 without repeats. Statements use the html
 * tag and may hold markup, while texto and explicacao are ordinary strings without any. Figures
 * shared with the article must stay equal: 17,8 in km-q8, and 0,00, 0,43 and 0,995 in km-q12.
 */
export const questoes: Questao[] = [
  {
    id: 'km-q1',
    enunciado: html`<p>O que o K-Means tenta minimizar?</p>`,
    alternativas: [
      {
        texto: 'A distância entre os centroides, para que os grupos fiquem juntos',
        explicacao:
          'Centroides próximos não são um objetivo. O que precisa ser pequeno é a distância dentro de cada grupo.',
      },
      {
        texto: 'A soma das distâncias ao quadrado de cada ponto até o seu centroide',
        explicacao:
          'Correta. É a inércia, também chamada de WCSS. Cada passo do algoritmo a diminui ou a deixa igual.',
      },
      {
        texto: 'O número de pontos que ficam no grupo errado',
        explicacao: 'Sem rótulos, não existe grupo errado para contar. O K-Means só conhece distâncias.',
      },
      {
        texto: 'O número de grupos necessário para cobrir todos os pontos',
        explicacao: 'O número de grupos, k, é escolhido por você antes do treino e não muda durante ele.',
      },
    ],
    correta: 1,
  },
  {
    id: 'km-q2',
    enunciado: html`
      <p>
        Uma analista testou k de 1 a 20 e ficou com o de menor inércia. Deu k = 20. O que há de errado nesse método?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada: se a menor inércia veio com 20, os dados têm pelo menos 20 grupos',
        explicacao: 'Com k até 50, a resposta seria 50. A menor inércia fica sempre no maior k testado.',
      },
      {
        texto: 'A inércia sempre cai quando k cresce; ela deveria olhar o cotovelo ou a silhueta',
        explicacao:
          'Correta. Com um grupo por ponto, a inércia é zero, e o agrupamento não serve para nada. Importa onde ela deixa de cair depressa.',
      },
      {
        texto: 'Ela deveria ter ficado com o k de maior inércia, que indica grupos mais separados',
        explicacao: 'A maior inércia é sempre a de k = 1, com todos os pontos num grupo só.',
      },
      {
        texto: 'Faltou aumentar n_init, para que a inércia parasse de cair antes de k = 20',
        explicacao:
          'Mais tentativas acham uma inércia melhor para cada k, mas a melhor de todas continua caindo com k.',
      },
    ],
    correta: 1,
  },
  {
    id: 'km-q3',
    enunciado: html`
      <p>
        Com os mesmos dados e o mesmo k, dois inícios aleatórios deram agrupamentos bem diferentes, com inércias diferentes.
        Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um dos treinos parou antes de convergir; com mais iterações, os dois ficariam iguais',
        explicacao:
          'Os dois podem ter convergido. Num mínimo local, nenhum dos dois passos muda mais nada, por mais que se repitam.',
      },
      {
        texto:
          'O algoritmo para em mínimos locais, que dependem do início; k-means++ e várias tentativas (n_init) reduzem o problema',
        explicacao:
          'Correta. O k-means++ espalha os centroides iniciais, e n_init repete o treino e fica com a menor inércia.',
      },
      {
        texto: 'Os dados não têm grupos, porque grupos reais sempre são encontrados de qualquer início',
        explicacao:
          'Mesmo com grupos bem separados, um início ruim pode juntar dois deles e cortar um terceiro ao meio.',
      },
      {
        texto: 'O K-Means sorteia de novo o grupo de cada ponto a cada iteração',
        explicacao: 'Só o início é sorteado. Depois dele, os dois passos não têm nada de aleatório.',
      },
    ],
    correta: 1,
  },
  {
    id: 'km-q4',
    enunciado: html`<p>Em qual destes casos o K-Means tende a falhar?</p>`,
    alternativas: [
      {
        texto: 'Três nuvens redondas, de tamanho parecido e bem separadas',
        explicacao: 'É o caso ideal: grupos compactos, parecidos e separados.',
      },
      {
        texto: 'Dois anéis, um dentro do outro',
        explicacao:
          'Correta. A fronteira entre dois centroides é uma reta, e nenhuma reta separa o anel de dentro do de fora.',
      },
      {
        texto: 'Cem mil pontos com cinco colunas numéricas padronizadas',
        explicacao: 'Muitos pontos não são problema: o K-Means é rápido e há versões que usam lotes.',
      },
      {
        texto: 'Duas nuvens redondas que quase se tocam',
        explicacao:
          'Alguns pontos da fronteira podem trocar de grupo, mas a reta no meio ainda separa bem as duas nuvens.',
      },
    ],
    correta: 1,
  },
  {
    id: 'km-q5',
    enunciado: html`
      <p>Um grupo tem os pontos (1, 2), (3, 4) e (5, 0). Para onde vai o centroide dele no passo de mover?</p>
    `,
    alternativas: [
      {
        texto: '(3, 2)',
        explicacao: 'Correta. É a média de cada coordenada: (1 + 3 + 5)/3 = 3 e (2 + 4 + 0)/3 = 2.',
      },
      {
        texto: '(3, 4)',
        explicacao:
          'Esse é um dos pontos do grupo. O centroide é a média, e quase nunca coincide com um ponto dos dados.',
      },
      {
        texto: '(9, 6)',
        explicacao: 'Essa é a soma das coordenadas. Faltou dividir por 3.',
      },
      {
        texto: '(3, 3)',
        explicacao: 'A média de y inclui o zero: (2 + 4 + 0)/3 = 2. O 3 é a média só de 2 e 4.',
      },
    ],
    correta: 0,
  },
  {
    id: 'km-q6',
    enunciado: html`
      <p>
        Você agrupa clientes por idade (de 18 a 80) e renda (de R$ 1.000 a R$ 50.000), sem mudar a escala. O que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os grupos seguem quase só a renda',
        explicacao:
          'Correta. Uma diferença de R$ 1.000 pesa muito mais na distância que uma de 40 anos. A feature de maior escala domina.',
      },
      {
        texto: 'Os grupos seguem quase só a idade, porque ela varia menos e é mais precisa',
        explicacao: 'É o contrário: quem varia menos quase não aparece na distância euclidiana.',
      },
      {
        texto: 'As duas pesam igual, porque o K-Means padroniza as colunas antes de começar',
        explicacao: 'O K-Means usa os números como chegam. Padronizar é tarefa sua, com StandardScaler.',
      },
      {
        texto: 'O algoritmo não converge, porque as unidades são diferentes',
        explicacao:
          'Ele converge com qualquer escala. O resultado é que pode não servir, e nenhum erro avisa.',
      },
    ],
    correta: 0,
  },
  {
    id: 'km-q7',
    enunciado: html`
      <p>
        Ontem os clientes fiéis eram o grupo 0. Hoje, com outro <code>random_state</code>, as mesmas pessoas estão no grupo 2.
        O que fazer com o relatório?
      </p>
    `,
    alternativas: [
      {
        texto: 'Refazer a segmentação, porque os clientes fiéis mudaram de comportamento',
        explicacao: 'São as mesmas pessoas no mesmo grupo. Só a etiqueta dele mudou.',
      },
      {
        texto: 'Descrever cada grupo pelas suas médias, já que os números são arbitrários',
        explicacao: 'Correta. O perfil do grupo continua o mesmo de um treino para outro; o número, não.',
      },
      {
        texto: 'Somar 2 ao número dos grupos antigos, para que as duas versões combinem',
        explicacao:
          'A troca não segue uma conta. Para alinhar duas versões, procure a correspondência que dá mais acordo.',
      },
      {
        texto: 'Aumentar k até que a numeração pare de mudar',
        explicacao: 'Com qualquer k, a ordem dos grupos depende do início.',
      },
    ],
    correta: 1,
  },
  {
    id: 'km-q8',
    enunciado: html`<p>Por que o K-Means sempre para?</p>`,
    alternativas: [
      {
        texto: 'Porque nenhum passo aumenta a inércia e há um número finito de jeitos de dividir os pontos',
        explicacao:
          'Correta. Ele não pode descer para sempre numa lista finita. Isso garante a parada, e não que ela seja no mínimo global.',
      },
      {
        texto: 'Porque a inércia chega a zero quando cada centroide está no meio do seu grupo',
        explicacao:
          'A inércia só é zero se cada ponto coincidir com o seu centroide. No exemplo do artigo, ela para em 17,8.',
      },
      {
        texto: 'Porque ele encontra o mínimo global, e de lá não há para onde descer',
        explicacao: 'Ele costuma parar antes, num mínimo local. Achar o global é um problema NP-difícil.',
      },
      {
        texto: 'Só porque o scikit-learn limita o número de iterações em max_iter',
        explicacao: 'O limite existe para poupar tempo. Sem ele, o algoritmo também pararia sozinho.',
      },
    ],
    correta: 0,
  },
  {
    id: 'km-q9',
    enunciado: html`
      <p>
        No k-means++, três pontos estão a distâncias D = 1, 1 e 2 do centro já escolhido. Qual é a chance de o terceiro ser o
        próximo centro?
      </p>
    `,
    alternativas: [
      {
        texto: '1/3',
        explicacao: 'Seria a chance num sorteio comum, em que todos os pontos valem o mesmo.',
      },
      {
        texto: '1/2',
        explicacao: 'Essa conta usa D: 2/(1 + 1 + 2). O k-means++ usa D².',
      },
      {
        texto: '2/3',
        explicacao: 'Correta. A chance é proporcional a D²: 4/(1 + 1 + 4) = 4/6 = 2/3.',
      },
      {
        texto: '1, porque ele é o mais distante',
        explicacao:
          'O mais distante tem a maior chance, mas não certeza. Se tivesse, qualquer outlier viraria centro.',
      },
    ],
    correta: 2,
  },
  {
    id: 'km-q10',
    enunciado: html`
      <p>
        Os dados vêm de uma única distribuição normal, sem grupos. Entre k = 2 e k = 10, a silhueta é maior em k = 7. O que
        concluir?
      </p>
    `,
    alternativas: [
      {
        texto: 'Há 7 grupos escondidos, que só aparecem quando se mede a distância em todas as colunas',
        explicacao: 'Os dados foram gerados sem grupos. Algum k teria de ficar em primeiro lugar, e foi o 7.',
      },
      {
        texto: 'Nada: a silhueta não consegue testar k = 1, então nunca diz que não há grupos',
        explicacao:
          'Correta. Ela só compara divisões entre si. A estatística gap, que aceita k = 1, pode dizer que não há o que dividir.',
      },
      {
        texto: 'O K-Means falhou; com mais tentativas, a silhueta indicaria k = 1',
        explicacao: 'A silhueta não existe para k = 1: falta um grupo vizinho com que comparar.',
      },
      {
        texto: 'Há entre 6 e 8 grupos, porque a silhueta tem uma margem de erro',
        explicacao:
          'O problema não é a precisão. A resposta certa, nenhum grupo, nem estava entre as opções.',
      },
    ],
    correta: 1,
  },
  {
    id: 'km-q11',
    enunciado: html`
      <p>Um cliente estava no grupo 1 num treino e aparece no grupo 3 em outro. O que isso mostra?</p>
    `,
    alternativas: [
      {
        texto: 'Que o cliente mudou de comportamento entre os dois treinos',
        explicacao: 'O número muda mesmo com dados idênticos. Compare os perfis dos dois grupos.',
      },
      {
        texto: 'Que o agrupamento é instável e não deve ser usado',
        explicacao:
          'Pode ser o mesmo grupo com outro número. A instabilidade se mede com o ARI, que ignora a numeração.',
      },
      {
        texto: 'Que o segundo treino usou um k maior que o primeiro',
        explicacao: 'Com k = 4 nos dois, os grupos vão de 0 a 3, e qualquer um pode receber qualquer número.',
      },
      {
        texto: 'Sozinho, nada: a numeração dos grupos é arbitrária',
        explicacao:
          'Correta. Para comparar os treinos, calcule o ARI ou alinhe os grupos antes de olhar os números.',
      },
    ],
    correta: 3,
  },
  {
    id: 'km-q12',
    enunciado: html`
      <p>
        Os grupos reais são faixas de idade. Com idade e renda padronizadas, o ARI foi 0,43. Só com a idade, 0,995. Qual é a
        lição?
      </p>
    `,
    alternativas: [
      {
        texto: 'Padronizar atrapalha: com a renda em reais, o ARI teria sido maior',
        explicacao: 'Sem padronizar, o ARI foi 0,00, porque a renda dominou a distância.',
      },
      {
        texto: 'A escolha das colunas define o que o K-Means considera parecido',
        explicacao:
          'Correta. Padronizada, a renda pesa tanto quanto a idade, mesmo sem ter relação com os grupos.',
      },
      {
        texto: 'O K-Means funciona melhor com uma coluna só, qualquer que seja ela',
        explicacao: 'Só com a renda, ele não acharia as faixas de idade. A coluna precisa trazer o sinal.',
      },
      {
        texto: 'Faltou aumentar k, para haver grupos de idade e grupos de renda',
        explicacao: 'Com mais grupos, as faixas de idade ficariam ainda mais divididas pela renda.',
      },
    ],
    correta: 1,
  },
  {
    id: 'km-q13',
    enunciado: html`
      <p>
        Você esperava três grupos de tamanho parecido. Com k = 3, saiu um grupo de apenas 3 clientes, e dois dos grupos
        esperados viraram um só. O que provavelmente aconteceu?
      </p>
    `,
    alternativas: [
      {
        texto: 'Alguns outliers ficaram com um centroide só para eles',
        explicacao:
          'Correta. Como a distância entra ao quadrado, sai mais barato dar um centroide a 3 pontos muito distantes e juntar dois grupos próximos.',
      },
      {
        texto: 'Os três clientes são idênticos, e pontos repetidos sempre formam um grupo',
        explicacao: 'Pontos repetidos no meio de um grupo ficam nele. O que isola é a distância dos outros.',
      },
      {
        texto: 'Os dados só têm dois grupos, e o terceiro é a sobra que o algoritmo deixa',
        explicacao:
          'O K-Means não deixa sobras: ele põe cada centroide onde a inércia cai mais. Aqui, foi junto dos extremos.',
      },
      {
        texto: 'Faltaram iterações: o grupo pequeno cresceria até o tamanho dos outros',
        explicacao: 'Nada no algoritmo iguala os tamanhos. Esse agrupamento já pode ter convergido.',
      },
    ],
    correta: 0,
  },
  {
    id: 'km-q14',
    enunciado: html`<p>Por que o K-Means com k = 2 não consegue separar duas luas encaixadas uma na outra?</p>`,
    alternativas: [
      {
        texto: 'Porque as luas têm a mesma quantidade de pontos, e ele precisa de tamanhos diferentes',
        explicacao: 'Tamanhos parecidos até ajudam. O que atrapalha é a forma.',
      },
      {
        texto: 'Porque o k-means++ põe os dois centroides iniciais na mesma lua',
        explicacao:
          'Mesmo com um centroide no meio de cada lua, as pontas ficariam mais perto do centroide da outra.',
      },
      {
        texto:
          'Porque cada grupo dele é uma região convexa, e uma lua encaixada na outra não cabe em nenhuma',
        explicacao:
          'Correta. Com dois centroides, a fronteira é uma reta, e nenhuma reta passa entre as luas sem cortá-las.',
      },
      {
        texto: 'Porque os dados não foram padronizados antes do treino',
        explicacao:
          'Padronizar estica ou encolhe os eixos. As luas continuam encaixadas, e a fronteira, reta.',
      },
    ],
    correta: 2,
  },
  {
    id: 'km-q15',
    enunciado: html`
      <p>
        Num segmento, 46% dos clientes cancelam, e a receita é pequena. Em outro, cancelam 7%, mas a receita é 190 vezes
        maior. Onde reter clientes protege mais receita?
      </p>
    `,
    alternativas: [
      {
        texto: 'No de 46%, porque lá o cancelamento é quase sete vezes mais frequente',
        explicacao:
          'A taxa é quase 7 vezes maior, mas a receita é 190 vezes menor. A perda é o produto das duas.',
      },
      {
        texto: 'No de 7%, porque o risco é a taxa vezes a receita',
        explicacao:
          'Correta. Com a receita do primeiro valendo 1, o risco é 0,07 × 190 = 13,3 num e 0,46 no outro.',
      },
      {
        texto: 'Tanto faz: a taxa maior de um compensa a receita maior do outro',
        explicacao: 'Compensaria se a receita fosse cerca de 7 vezes maior. Ela é 190 vezes maior.',
      },
      {
        texto: 'Em nenhum: 7% é pouco, e quem está no outro segmento quase não compra',
        explicacao: 'Sete por cento de uma receita enorme é muito dinheiro. É a maior perda esperada.',
      },
    ],
    correta: 1,
  },
];
