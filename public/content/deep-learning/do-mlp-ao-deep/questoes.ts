/*
 * Holds the lesson's ten quiz questions as plain data, each with four alternatives. Each
 * alternative carries its own explanation, so a wrong choice can be answered with the slip that
 * leads to it. The link between a question and its answer is positional: correta is a zero-based
 * index into alternativas. Statements go through the html tag because they contain markup, while
 * alternatives and explanations are ordinary strings. The subjects follow the theory, from
 * counting parameters to tabular data, but the numbers are typed in and not read from its data.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * Reordering alternatives means updating correta; the explanation it selects begins with
 * "Correta.", a quick way to check. Wrong numbers come from real partial sums: in dl1-q1, 109,184
 * is the weights without the 202 biases, 986 adds up the layer sizes, and 100,480 + 8,256 + 650
 * gives the right 109,386. Measured results, such as 92.6% against 77.7% in dl1-q8 or 42% dead
 * neurons in dl1-q9, must be revised by hand if the experiments change. So must the differences
 * derived from them, such as the 15 points, which round 14.9.
 */
export const questoes: Questao[] = [
  {
    id: 'dl1-q1',
    enunciado: html`<p>Quantos parâmetros tem uma rede densa 784 → 128 → 64 → 10, com viés em todas as camadas?</p>`,
    alternativas: [
      {
        texto: '109.184',
        explicacao: 'Esses são só os pesos. Faltam os vieses, um por neurônio: 128 + 64 + 10 = 202.',
      },
      {
        texto: '100.480',
        explicacao: 'Essa é só a primeira camada, 784 × 128 + 128. As outras duas somam mais 8.906.',
      },
      {
        texto: '109.386',
        explicacao:
          'Correta. Cada camada tem entradas × saídas pesos e um viés por saída: 100.480 + 8.256 + 650.',
      },
      {
        texto: '986',
        explicacao:
          'Essa é a soma dos tamanhos das camadas. Ela conta os neurônios, e os pesos estão nas ligações entre eles.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl1-q2',
    enunciado: html`<p>Por que duas camadas densas sem ativação não representam nada que uma camada só não represente?</p>`,
    alternativas: [
      {
        texto: 'Porque compor funções lineares dá outra função linear',
        explicacao: 'Correta. Como (x·W₁)·W₂ = x·(W₁·W₂), uma camada com a matriz W₁·W₂ faz a mesma conta.',
      },
      {
        texto: 'Porque, sem ativação, o gradiente não chega à primeira camada',
        explicacao:
          'Ele chega, e as duas camadas mudam no treino. Só que, quaisquer que sejam os pesos, o resultado é linear.',
      },
      {
        texto: 'Porque faltam neurônios; com camadas largas, a fronteira se curvaria',
        explicacao:
          'A largura não ajuda. Mesmo com mil neurônios no meio, W₁·W₂ é uma matriz só, de formato (entradas, saídas).',
      },
      {
        texto: 'Porque a segunda camada aprende os mesmos pesos da primeira',
        explicacao:
          'Os pesos são diferentes, e em geral nem têm o mesmo formato. O que acontece é que as matrizes se fundem.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl1-q3',
    enunciado: html`<p>Dois neurônios com ReLU recebem z = −2 e z = 3. Quais são as saídas?</p>`,
    alternativas: [
      {
        texto: '0 e 3',
        explicacao: 'Correta. A ReLU é máx(0, z): zera o que é negativo e deixa o positivo como está.',
      },
      {
        texto: '0,12 e 0,95',
        explicacao: 'Essas são as saídas da sigmoide, que espreme tudo entre 0 e 1. A ReLU não tem teto.',
      },
      {
        texto: '0 e 1',
        explicacao:
          'Essas são as derivadas da ReLU nos dois pontos. A saída, para z positivo, é o próprio z.',
      },
      {
        texto: '2 e 3',
        explicacao: 'Isso é o valor absoluto. A ReLU não troca o sinal do negativo: ela o zera.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl1-q4',
    enunciado: html`
      <p>
        A softmax dos logits (1000; 1001; 1002) devolveu <code>nan</code>. Que correção evita o estouro sem mudar o resultado?
      </p>
    `,
    alternativas: [
      {
        texto: 'Dividir os logits pelo maior deles',
        explicacao:
          'Evita o estouro, mas encolhe as diferenças. Os três ficam perto de 1, e cada classe recebe cerca de 0,333.',
      },
      {
        texto: 'Limitar cada logit a no máximo 700',
        explicacao:
          'Os três virariam 700, e as classes empatariam. A diferença entre os logits era toda a informação.',
      },
      {
        texto: 'Somar 10⁻⁸ ao denominador da fração',
        explicacao:
          'Isso protege de uma divisão por zero. Aqui o denominador é infinito, e o numerador também.',
      },
      {
        texto: 'Subtrair de todos o maior logit',
        explicacao:
          'Correta. Sobra (−2; −1; 0), com as mesmas diferenças, e a softmax dá (0,090; 0,245; 0,665).',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl1-q5',
    enunciado: html`
      <p>
        Você tem uma tabela com 20.000 clientes e 30 colunas, e quer prever quem vai cancelar a assinatura. Qual é a melhor primeira
        tentativa?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um MLP de dez camadas, que aprende as features sozinho',
        explicacao:
          'As colunas já são features. Numa tabela desse tamanho, a rede dá mais trabalho e raramente vence o boosting.',
      },
      {
        texto: 'Uma rede convolucional, que acha padrões entre colunas vizinhas',
        explicacao:
          'A convolução supõe que a vizinhança quer dizer algo, como entre pixels. A ordem das colunas é arbitrária.',
      },
      {
        texto: 'Um baseline com regressão logística e boosting',
        explicacao:
          'Correta. Treinam depressa, pedem pouco ajuste e são difíceis de vencer em tabelas. Uma rede só entra se for melhor na validação.',
      },
      {
        texto: 'Um MLP com uma camada enorme, que aproxima qualquer função',
        explicacao:
          'Que os pesos certos existam não quer dizer que o treino os encontre com 20.000 linhas. É fácil a rede decorar.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl1-q6',
    enunciado: html`
      <p>Na volta da saída para a entrada, o gradiente atravessa 10 camadas com sigmoide. O que as derivadas delas fazem com ele?</p>
    `,
    alternativas: [
      {
        texto: 'Multiplicam-no por no máximo 0,25¹⁰ ≈ 0,000001, e ele some',
        explicacao: 'Correta. Cada sigmoide entra com um fator de até 0,25, e os fatores se multiplicam.',
      },
      {
        texto: 'Multiplicam-no por 10 × 0,25 = 2,5, e ele cresce',
        explicacao:
          'Pela regra da cadeia, as derivadas se multiplicam, e não se somam. Cada camada encolhe o gradiente de novo.',
      },
      {
        texto: 'Nada, porque a derivada vale 1 no meio da curva',
        explicacao:
          'Isso vale para a tanh. A inclinação da sigmoide em z = 0 é 0,5 × 0,5 = 0,25, e essa é a maior que ela tem.',
      },
      {
        texto: 'Reduzem-no a um quarto, uma vez só, na saída',
        explicacao: 'Cada camada atravessada traz a sua derivada. São dez fatores de até 0,25, e não um.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl1-q7',
    enunciado: html`
      <p>
        Uma rede deve marcar quais de 5 etiquetas se aplicam a uma notícia. Podem ser várias ao mesmo tempo, ou nenhuma. Como deve
        ser a camada de saída?
      </p>
    `,
    alternativas: [
      {
        texto: '5 neurônios com softmax, um por etiqueta',
        explicacao:
          'A softmax faz as probabilidades somarem 1. Se uma etiqueta passa de 50%, nenhuma outra pode passar.',
      },
      {
        texto: '1 neurônio linear, arredondado de 1 a 5',
        explicacao: 'Isso inventa uma ordem entre as etiquetas e só consegue devolver uma delas.',
      },
      {
        texto: '5 neurônios com ReLU, um por etiqueta',
        explicacao:
          'A ReLU vai de 0 a infinito. A saída não seria uma probabilidade, e não serviria à entropia cruzada.',
      },
      {
        texto: '5 neurônios com sigmoide, um por etiqueta',
        explicacao:
          'Correta. São cinco perguntas de sim ou não, cada uma com a sua probabilidade. Elas não precisam somar 1.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl1-q8',
    enunciado: html`
      <p>
        Duas redes com ReLU e 177 parâmetros treinam por 300 épocas nas espirais, ambas com taxa de aprendizado 0,03. Uma tem uma
        camada oculta de 44 neurônios; a outra, três camadas de 8. O que se vê no teste, na média de 3 sementes?
      </p>
    `,
    alternativas: [
      {
        texto: 'A larga vence, porque tem 44 neurônios ocultos contra 24',
        explicacao:
          'Com esta taxa, ela ficou em 77,7%. Com 0,1 ela venceria, e com os mesmos 44 neurônios: não é a contagem que decide.',
      },
      {
        texto: 'As duas empatam, porque têm o mesmo número de parâmetros',
        explicacao:
          'A diferença foi de 15 pontos. Redes do mesmo tamanho podem pedir taxas diferentes, e 0,03 é baixa para a larga.',
      },
      {
        texto: 'A profunda vence, com 92,6% contra 77,7%',
        explicacao:
          'Correta. Mas isso ainda não diz que forma é melhor. Com taxa 0,1, a larga chega a 98,6%: ajuste a taxa de cada rede antes de comparar.',
      },
      {
        texto: 'A profunda não aprende, porque o gradiente some',
        explicacao:
          'Com ReLU e três camadas, o gradiente chega bem à primeira. Ele some com muitas camadas de sigmoide.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl1-q9',
    enunciado: html`
      <p>
        Depois de um treino com taxa de aprendizado 0,3, você nota que 42% dos neurônios ReLU não ativam para nenhum exemplo. A
        acurácia no teste é 98,6%. O que concluir?
      </p>
    `,
    alternativas: [
      {
        texto: 'É o normal da ReLU, que zera cerca de metade das saídas',
        explicacao:
          'O normal é um neurônio dar zero em alguns exemplos e ativar em outros. Dar zero em todos é estar morto.',
      },
      {
        texto: 'A rede perdeu capacidade sem avisar; baixe a taxa ou use Leaky ReLU',
        explicacao:
          'Correta. Com taxa 0,003, só 6% terminam mortos. O problema é fácil e esconde o estrago, e por isso vale medir os mortos durante o treino.',
      },
      {
        texto: 'Faltou treino; com mais épocas, esses neurônios voltam',
        explicacao:
          'O gradiente dos pesos de um neurônio morto é zero. Ele só volta se as camadas anteriores mudarem o que ele recebe, e com taxa alta isso é raro.',
      },
      {
        texto: 'A taxa foi baixa demais para tirar esses neurônios do zero',
        explicacao:
          'É o contrário. Foram os passos grandes que jogaram o z deles para o lado negativo em todos os exemplos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl1-q10',
    enunciado: html`
      <p>
        Num problema de crédito com 1.000 linhas e regras como "idade entre 30 e 55", um MLP acerta 81,7% no treino e 71,4% no teste.
        O boosting acerta 78,0% no teste. Qual é a melhor leitura?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com poucos dados o MLP decora, e os degraus favorecem as árvores',
        explicacao:
          'Correta. Os 10 pontos entre treino e teste são ruído decorado, boa parte dele em colunas inúteis. E uma árvore faz um degrau com um corte.',
      },
      {
        texto: 'O MLP é melhor, já que os seus 81,7% superam os 78,0% do boosting',
        explicacao: 'Isso compara o treino de um com o teste do outro. No teste, são 71,4% contra 78,0%.',
      },
      {
        texto: 'O MLP é pequeno demais, e mais camadas fechariam a diferença',
        explicacao:
          'Ele já vai bem melhor no treino que no teste. Com as mesmas 1.000 linhas, uma rede maior tende a decorar mais.',
      },
      {
        texto: 'Um MLP só traça fronteiras retas, e não representa essas regras',
        explicacao:
          'Com ReLU, ele aproxima degraus tão bem quanto se queira. O difícil é aprendê-los com poucos exemplos.',
      },
    ],
    correta: 0,
  },
];
