/*
 * Holds the quiz of the lesson as plain data: ten multiple-choice questions with four alternatives
 * each, and an explanation for every alternative, right or wrong. The statements go through html
 * because they carry markup, while alternatives and explanations are ordinary strings. Nothing is
 * computed here. The numbers are typed, so those that quote the worked example or the project must
 * be updated by hand when their source changes.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta is a zero-based index into alternativas, so reordering alternatives means
 * changing it as well; the explanation at that index starts with Correta, which makes a mismatch
 * easy to spot. Wrong numeric options come from a specific slip that their explanation names. In
 * dl2-q5 the answer is δ₂ × h, −0.1080 × 0.7109 = −0.0768, while the first distractor is δ₂ × W₂,
 * −0.1080 × 0.6 = −0.0648. In dl2-q9 the factor 1 − 50·η gives −0.95 at 0.039 and −1.05 at 0.041,
 * on either side of the stability limit.
 */
export const questoes: Questao[] = [
  {
    id: 'dl2-q1',
    enunciado: html`<p>O rótulo é y = 1, e a rede previu ŷ = 0,8. Quanto vale a entropia cruzada binária?</p>`,
    alternativas: [
      {
        texto: '1,6094',
        explicacao: 'Isso é −ln(0,2), a perda que essa previsão teria se o rótulo fosse 0.',
      },
      {
        texto: '0,2231',
        explicacao: 'Correta. Com y = 1, só sobra o primeiro termo da fórmula: −ln(0,8) = 0,2231.',
      },
      {
        texto: '0,0400',
        explicacao: 'Isso é o erro ao quadrado, (0,8 − 1)². A entropia cruzada usa o logaritmo.',
      },
      {
        texto: '0,8000',
        explicacao: 'Essa é a probabilidade dada à classe certa. A perda é −ln dela, e cai quando ela sobe.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl2-q2',
    enunciado: html`
      <p>Um peso vale w = 2, e ∂L/∂w = +4. Com η = 0,1, quanto ele vale depois de um passo de gradiente descendente?</p>
    `,
    alternativas: [
      {
        texto: '2,4',
        explicacao:
          'O passo foi somado. O gradiente aponta para onde a perda sobe, e a descida vai no sentido contrário.',
      },
      {
        texto: '1,6',
        explicacao:
          'Correta. 2 − 0,1·4 = 1,6. A derivada positiva diz que aumentar w piora a perda, então w diminui.',
      },
      { texto: '0,4', explicacao: 'Esse é o tamanho do passo, 0,1·4. Falta subtraí-lo do peso.' },
      { texto: '−2', explicacao: 'Isso é 2 − 4: faltou multiplicar o gradiente pela taxa de aprendizado.' },
    ],
    correta: 1,
  },
  {
    id: 'dl2-q3',
    enunciado: html`
      <p>
        A perda do treino sobe e desce sem rumo e, às vezes, explode para valores enormes. Qual é a primeira suspeita, e o que
        fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Taxa de aprendizado baixa demais: multiplicá-la por 10',
        explicacao:
          'Com a taxa baixa, a perda cai devagar, mas cai. Aumentá-la aqui só apressaria a explosão.',
      },
      {
        texto: 'Overfitting: parar o treino mais cedo e juntar mais dados',
        explicacao: 'No overfitting, a perda do treino continua caindo. Quem sobe é a da validação.',
      },
      {
        texto: 'Taxa de aprendizado alta demais: dividi-la por 10',
        explicacao:
          'Correta. Cada passo pula por cima do vale e pode cair num ponto mais alto, em que o gradiente é ainda maior.',
      },
      {
        texto: 'Gradiente que some: trocar a ativação das camadas ocultas',
        explicacao:
          'Quando o gradiente some, os pesos quase não mudam. A perda fica parada, e não aos saltos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl2-q4',
    enunciado: html`<p>Quanto vale a derivada da sigmoide em z = 0?</p>`,
    alternativas: [
      {
        texto: '0,25, o maior valor que ela atinge',
        explicacao:
          'Correta. σ(0)·(1 − σ(0)) = 0,5·0,5. Ao voltar por uma sigmoide, o gradiente é multiplicado por 0,25 ou menos.',
      },
      {
        texto: '0,5, o mesmo valor da própria sigmoide',
        explicacao: '0,5 é σ(0). Para ter a derivada, falta multiplicar por 1 − σ(0).',
      },
      {
        texto: '0, porque a curva é plana nesse ponto',
        explicacao: 'A sigmoide é quase plana nas pontas. Em z = 0, ela está no ponto mais inclinado.',
      },
      {
        texto: '1, e o gradiente passa sem mudar',
        explicacao:
          'Isso vale para a tanh em z = 0 e para a ReLU com z positivo. A sigmoide sempre encolhe o gradiente.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl2-q5',
    enunciado: html`
      <p>
        No exemplo resolvido, z₂ = h·W₂ + b₂, com h = (0,7109; 0,4502) e W₂ = (0,6; −0,4). O backward chegou a
        δ₂ = ∂L/∂z₂ = −0,1080. Quanto vale ∂L/∂W₂?
      </p>
    `,
    alternativas: [
      {
        texto: '(−0,0768; −0,0486)',
        explicacao:
          'Correta. É δ₂ × h: a derivada de z₂ em relação a cada peso é a entrada que ele multiplica.',
      },
      {
        texto: '(−0,0648; 0,0432)',
        explicacao: 'Isso é δ₂ × W₂ = ∂L/∂h, o gradiente que segue para a camada oculta.',
      },
      {
        texto: '−0,1080 para os dois pesos',
        explicacao:
          'δ₂ sozinho é o gradiente do viés b₂. Para os pesos, falta multiplicar pela entrada de cada um.',
      },
      {
        texto: '(0,7109; 0,4502)',
        explicacao:
          'Esse é o próprio h, a derivada local ∂z₂/∂W₂. Falta multiplicar pelo δ₂ que veio da perda.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl2-q6',
    enunciado: html`
      <p>Num classificador com saída sigmoide, por que a entropia cruzada costuma treinar melhor que o MSE?</p>
    `,
    alternativas: [
      {
        texto: 'Porque o MSE não tem derivada quando o rótulo só pode ser 0 ou 1',
        explicacao:
          'A derivada é em relação à previsão, e existe. O problema é que, em z, ela fica minúscula quando a sigmoide satura.',
      },
      {
        texto: 'Porque ela torna convexa a perda da rede, com um mínimo só',
        explicacao:
          'Isso vale para um neurônio só. Com camadas ocultas, a perda não é convexa com nenhuma das duas.',
      },
      {
        texto: 'Porque ela limita o custo de cada erro, e o treino fica mais estável',
        explicacao:
          'É o contrário. Com sigmoide, o erro ao quadrado nunca passa de 1, e a entropia cruzada não tem teto.',
      },
      {
        texto: 'Porque o gradiente dela em z é só ŷ − y, sem o fator ŷ(1 − ŷ)',
        explicacao:
          'Correta. Com ŷ = 0,999 e y = 0, o gradiente é 0,999. Com MSE, o fator o reduz a 0,000998, e o erro quase não é corrigido.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl2-q7',
    enunciado: html`
      <p>Uma rede tem milhões de pesos. Por que calcular o gradiente de todos custa mais ou menos o mesmo que um forward?</p>
    `,
    alternativas: [
      {
        texto: 'O backward reaproveita os valores do forward e passa uma vez só pelas camadas',
        explicacao:
          'Correta. O δ de uma camada serve a todos os pesos dela e ainda dá o δ da anterior. São dois produtos de matrizes por camada.',
      },
      {
        texto: 'O backward sorteia uma parte dos pesos e estima os outros',
        explicacao:
          'O que se sorteia são os exemplos do lote. Para esse lote, todo peso recebe a sua derivada exata.',
      },
      {
        texto: 'A GPU mexe em cada peso e refaz os forwards todos em paralelo',
        explicacao:
          'Isso seria o gradiente numérico, com milhões de forwards. A economia do backprop é de contas, e aparece também sem GPU.',
      },
      {
        texto: 'Só a última camada é derivada, e as outras copiam o gradiente dela',
        explicacao:
          'Cada camada tem o seu gradiente: ela multiplica o que recebe pelas suas próprias derivadas locais.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl2-q8',
    enunciado: html`
      <p>Você escreveu um backward e quer conferi-lo por diferenças finitas, em float64. Qual é o jeito mais confiável?</p>
    `,
    alternativas: [
      {
        texto: 'Diferença central com o menor eps possível, como 10⁻¹⁵, comparando pelo erro relativo',
        explicacao:
          'As duas perdas ficam iguais em quase todos os algarismos, e a subtração só deixa arredondamento. No projeto, o erro já voltava a subir abaixo de 10⁻⁵.',
      },
      {
        texto: 'Diferença central com eps perto de 10⁻⁵, comparando pelo erro relativo',
        explicacao:
          'Correta. No projeto, esse eps errou a derivada por só 3 × 10⁻¹¹, e o erro relativo do backward certo ficou na mesma ordem de grandeza.',
      },
      {
        texto: 'Diferença central com eps = 0,1, para fugir do arredondamento',
        explicacao:
          'Aí quem atrapalha é a curvatura. No projeto, esse eps errou por 2,7 × 10⁻³, o bastante para pôr em dúvida um backward certo.',
      },
      {
        texto: 'Diferença para frente com eps perto de 10⁻⁵, exigindo valores idênticos',
        explicacao:
          'O numérico é uma aproximação, e não sai idêntico. E, com esse eps, a diferença para frente errou por 1,5 × 10⁻⁵, muito mais que a central.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl2-q9',
    enunciado: html`
      <p>
        Uma perda quadrática tem curvatura 1 numa direção e 50 na outra. O gradiente descendente converge com η = 0,039 e
        diverge com η = 0,041. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cada passo multiplica a direção íngreme por 1 − 50·η, que passa de 1 em módulo acima de 0,04',
        explicacao:
          'Correta. Com 0,039, o fator é −0,95: a coordenada troca de sinal, mas encolhe. Com 0,041, é −1,05, e ela cresce 5% por passo.',
      },
      {
        texto: 'Cada passo multiplica a direção plana por 1 − η, e é ela que perde a estabilidade primeiro',
        explicacao: 'Na direção plana, o fator é 0,959, e ela encolhe. Só divergiria com η acima de 2.',
      },
      {
        texto: 'O passo maior pula o mínimo global e cai num mínimo local pior',
        explicacao:
          'Essa perda é uma tigela, com um mínimo só. A descida não para em outro lugar: ela se afasta sem fim.',
      },
      {
        texto: 'Os erros de arredondamento se acumulam mais depressa com a taxa maior',
        explicacao:
          'A divergência aparece também com contas exatas. Ela vem do tamanho do passo diante da curvatura.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl2-q10',
    enunciado: html`
      <p>
        Uma rede de 100 camadas cabe na GPU para prever, mas estoura a memória no treino, com o mesmo lote. Os pesos, os
        gradientes e o otimizador cabem com folga. O que acontece, e o que ajuda?
      </p>
    `,
    alternativas: [
      {
        texto: 'O treino guarda uma cópia dos pesos a cada passo; treinar por menos épocas reduz o total',
        explicacao:
          'Os pesos são atualizados no lugar. A memória de um passo não depende de quantos vieram antes.',
      },
      {
        texto: 'O treino produz gradientes de valor muito alto; uma taxa menor faz com que ocupem menos',
        explicacao:
          'Um float32 ocupa 4 bytes, seja qual for o valor. A taxa de aprendizado não muda a memória.',
      },
      {
        texto:
          'O treino guarda as ativações de todas as camadas; o checkpointing guarda algumas e refaz o resto',
        explicacao:
          'Correta. No projeto, guardar uma camada a cada √100 = 10 levou as ativações de 25 MB a 5 MB por lote, por um forward a mais.',
      },
      {
        texto: 'O treino faz dois forwards por peso para achar o gradiente; um lote maior dilui esse custo',
        explicacao:
          'Dois forwards por peso é o gradiente numérico, que não se usa no treino. E um lote maior gasta mais memória.',
      },
    ],
    correta: 2,
  },
];
