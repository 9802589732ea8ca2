/*
 * Holds the twelve multiple-choice questions of the topic as plain data, with nothing computed.
 * Each question has four alternatives, and each alternative carries its own explanation, so a
 * wrong choice can be answered with the reason it is wrong. The statements go through `html`,
 * while alternatives and explanations are ordinary strings. Numbers quoted from the article or the
 * project are typed here and do not follow `medidas`.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is the position of the right alternative counted from 0: in rn-q5 the value 0 points
 * to the first, and in rn-q10 the value 2 points to the third. Reordering alternatives means
 * changing it too, and the right one is also the one whose explanation opens with “Correta”. Some
 * explanations depend on numbers kept elsewhere: the 2 points in rn-q12 are the spread of
 * `SEMENTES` in the article, 93.1% − 91.1%. Others follow from their own statement, such as 95 −
 * 81 = 14 points in rn-q11, or 0.5% of a million = 5,000 errors in rn-q12.
 */
export const questoes: Questao[] = [
  {
    id: 'rn-q1',
    enunciado: html`<p>O que um neurônio artificial calcula?</p>`,
    alternativas: [
      {
        texto: 'A distância entre a entrada e os exemplos do treino, e a classe dos mais próximos',
        explicacao: 'Isso é o k-NN. Depois do treino, o neurônio só guarda os pesos, e não os exemplos.',
      },
      {
        texto: 'Uma soma ponderada das entradas mais um viés, passada por uma função de ativação',
        explicacao: 'Correta. Primeiro z = w·x + b, depois a = f(z).',
      },
      {
        texto: 'A média das entradas, com a mesma importância para cada uma, passada por uma ativação',
        explicacao: 'As entradas têm pesos diferentes. São justamente os pesos que o treino ajusta.',
      },
      {
        texto: 'Uma pergunta sobre uma das entradas, que manda o exemplo para um de dois caminhos',
        explicacao: 'Isso é o nó de uma árvore de decisão. O neurônio usa todas as entradas ao mesmo tempo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rn-q2',
    enunciado: html`<p>Por que as camadas ocultas precisam de uma ativação não linear?</p>`,
    alternativas: [
      {
        texto: 'Porque sem ela a saída da rede não ficaria entre 0 e 1',
        explicacao:
          'Quem cuida disso é a ativação da saída, como a sigmoide. Nas camadas ocultas, a ReLU nem tem limite superior.',
      },
      {
        texto: 'Porque camadas lineares empilhadas equivalem a uma só, e a fronteira continuaria reta',
        explicacao:
          'Correta. Uma função linear de uma função linear é linear. A ativação é o que permite curvar a fronteira.',
      },
      {
        texto: 'Porque o gradiente de uma camada linear é sempre zero, e ela não aprenderia',
        explicacao:
          'Uma camada linear tem gradiente e aprende: a regressão linear pode ser treinada assim. O que falta a ela é a curva.',
      },
      {
        texto: 'Porque a ativação diminui o número de pesos que a rede precisa ajustar',
        explicacao: 'O número de pesos depende do tamanho das camadas. A ativação não muda essa conta.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rn-q3',
    enunciado: html`<p>Um neurônio tem z = −3. Quanto ele devolve com ReLU e com sigmoide?</p>`,
    alternativas: [
      {
        texto: 'ReLU: −3; sigmoide: cerca de 0,05',
        explicacao: 'A sigmoide está certa. A ReLU, porém, troca todo valor negativo por 0.',
      },
      {
        texto: 'ReLU: 0; sigmoide: cerca de 0,05',
        explicacao: 'Correta. max(0, −3) = 0 e 1/(1 + e³) ≈ 0,047.',
      },
      {
        texto: 'ReLU: 0; sigmoide: cerca de 0,95',
        explicacao: 'Esse é o valor da sigmoide em z = +3. Com z negativo, ela fica abaixo de 0,5.',
      },
      {
        texto: 'ReLU: 3; sigmoide: cerca de −0,95',
        explicacao:
          'A ReLU não é o valor absoluto, e a sigmoide nunca é negativa. Quem fica entre −1 e 1 é a tanh.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rn-q4',
    enunciado: html`<p>Qual é o papel do backpropagation no treino?</p>`,
    alternativas: [
      {
        texto: 'Escolher quantas camadas e quantos neurônios a rede deve ter',
        explicacao: 'Isso você decide antes do treino, por exemplo com validação cruzada.',
      },
      {
        texto: 'Calcular, pela regra da cadeia, o gradiente da perda em relação a cada peso',
        explicacao: 'Correta. O gradiente descendente usa esse resultado para atualizar os pesos.',
      },
      {
        texto: 'Passar os dados pela rede, da entrada até a saída, para obter a previsão',
        explicacao: 'Isso é o forward, que vem antes. O backpropagation faz o caminho de volta.',
      },
      {
        texto: 'Sortear novos pesos sempre que a perda aumenta de uma época para a outra',
        explicacao: 'Os pesos são sorteados só no início. Depois, cada passo segue o gradiente, sem sorteio.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rn-q5',
    enunciado: html`
      <p>A perda do treino sobe e desce de uma época para a outra e, às vezes, explode. Qual é a causa mais provável?</p>
    `,
    alternativas: [
      {
        texto: 'A taxa de aprendizado está alta demais',
        explicacao: 'Correta. Cada passo pula por cima do mínimo e pode parar num lugar pior que o anterior.',
      },
      {
        texto: 'A taxa de aprendizado está baixa demais',
        explicacao: 'Com passos pequenos, a perda desce devagar, mas sem saltos.',
      },
      {
        texto: 'A rede tem poucos neurônios para o problema',
        explicacao: 'Uma rede pequena demais estaciona numa perda alta. Ela não faz a perda explodir.',
      },
      {
        texto: 'A rede está em overfitting e decorou o treino',
        explicacao: 'No overfitting, a perda do treino é baixa. A que sobe é a de validação.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rn-q6',
    enunciado: html`<p>Por que um único perceptron não aprende o XOR?</p>`,
    alternativas: [
      {
        texto: 'Porque quatro exemplos são poucos para ajustar os pesos',
        explicacao: 'Os quatro exemplos são o problema inteiro. Repeti-los mil vezes não mudaria nada.',
      },
      {
        texto: 'Porque nenhuma reta separa as duas classes do XOR',
        explicacao: 'Correta. Um perceptron só traça uma reta. Com uma camada oculta, o problema se resolve.',
      },
      {
        texto: 'Porque o degrau não tem gradiente útil, e a sigmoide resolveria',
        explicacao:
          'Um neurônio com sigmoide também tem uma fronteira reta. Trocar a ativação não basta: falta a camada oculta.',
      },
      {
        texto: 'Porque as entradas 0 e 1 precisam ser padronizadas antes',
        explicacao: 'Mudar a escala estica e desloca o quadrado, mas os cantos opostos continuam opostos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rn-q7',
    enunciado: html`
      <p>Uma rede classifica imagens em 10 classes, e cada imagem é de uma só. Que ativação usar na saída?</p>
    `,
    alternativas: [
      {
        texto: 'ReLU, com 10 neurônios, porque é a mais usada nas redes atuais',
        explicacao:
          'Ela é comum nas camadas ocultas. Na saída, daria números sem limite, e não probabilidades.',
      },
      {
        texto: 'Softmax, com 10 neurônios, um para cada classe',
        explicacao: 'Correta. Ela transforma os dez escores em probabilidades que somam 1.',
      },
      {
        texto: 'Sigmoide, com 1 neurônio, dividindo o intervalo de 0 a 1 em dez partes',
        explicacao: 'Isso inventaria uma ordem entre as classes, como se a 3 ficasse entre a 2 e a 4.',
      },
      {
        texto: 'Sigmoide, com 10 neurônios independentes, um para cada classe',
        explicacao:
          'Serve quando um exemplo pode ter vários rótulos. Aqui a classe é uma só, e as dez saídas não somariam 1.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rn-q8',
    enunciado: html`
      <p>
        Numa rede binária já treinada, você olha só para a última camada: um neurônio com sigmoide que recebe H, a saída da
        camada oculta. Que modelo é esse?
      </p>
    `,
    alternativas: [
      {
        texto: 'Uma regressão logística sobre as features que a rede aprendeu',
        explicacao: 'Correta. É a mesma conta, σ(w·H + b), com H no lugar das features originais.',
      },
      {
        texto: 'Uma regressão logística sobre as features originais',
        explicacao: 'O modelo é esse, mas a entrada não: a última camada nunca vê x, só H.',
      },
      {
        texto: 'Uma regressão linear, porque a camada faz uma soma ponderada',
        explicacao: 'A soma ponderada ainda passa pela sigmoide, e o treino usa o log loss.',
      },
      {
        texto: 'Um modelo não linear em H, porque a rede inteira é não linear',
        explicacao: 'A rede é não linear em x. Em H, a fronteira da última camada é reta.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rn-q9',
    enunciado: html`<p>O que o teorema da aproximação universal garante?</p>`,
    alternativas: [
      {
        texto: 'Que o treino encontra os pesos certos se durar épocas suficientes',
        explicacao: 'O teorema não fala do treino. O gradiente descendente pode parar em pesos piores.',
      },
      {
        texto: 'Que existem pesos com que uma rede aproxima qualquer função contínua numa região limitada',
        explicacao:
          'Correta. Ele fala só da existência: não diz como achar os pesos nem quantos neurônios usar.',
      },
      {
        texto: 'Que uma rede com uma camada oculta acerta também longe dos dados do treino',
        explicacao:
          'A garantia vale numa região limitada. Fora dos dados, uma rede com ReLU segue em linha reta.',
      },
      {
        texto: 'Que uma rede grande sempre generaliza melhor que uma pequena',
        explicacao: 'Aproximar uma função conhecida não é generalizar a partir de uma amostra com ruído.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rn-q10',
    enunciado: html`<p>Por que os pesos começam com valores sorteados, e não todos em zero?</p>`,
    alternativas: [
      {
        texto: 'Porque o sorteio já deixa a rede perto da solução',
        explicacao:
          'A rede sorteada costuma errar tanto quanto um chute, ou mais. No projeto, ela erra mais.',
      },
      {
        texto: 'Porque pesos em zero dariam uma divisão por zero no gradiente',
        explicacao:
          'O gradiente é feito de somas e produtos. Com zeros, a conta funciona, mas a rede não aprende.',
      },
      {
        texto: 'Porque neurônios iguais recebem gradientes iguais e nunca se diferenciam',
        explicacao:
          'Correta. O sorteio quebra a simetria. Sem ele, a camada inteira valeria por um neurônio só.',
      },
      {
        texto: 'Porque o sorteio evita o overfitting, como faz a regularização',
        explicacao: 'Uma rede que começa de pesos sorteados ainda pode decorar o treino.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rn-q11',
    enunciado: html`
      <p>
        Uma rede acerta 100% no treino e 81% no teste. No teste, a confiança média nas próprias respostas é de 95%. O que
        concluir?
      </p>
    `,
    alternativas: [
      {
        texto: 'A rede é boa: quem acerta tudo no treino e confia em 95% só precisa de um limiar mais alto',
        explicacao:
          'O acerto que vale é o do teste. E um limiar não conserta probabilidades exageradas, que estão erradas em toda a escala.',
      },
      {
        texto: 'Há overfitting e excesso de confiança: regularize e compare pelo log loss ou pelo Brier',
        explicacao:
          'Correta. São 14 pontos entre a confiança e o acerto. Um alpha maior ou a parada antecipada ajudam, e essas duas medidas punem a confiança errada.',
      },
      {
        texto: 'Há underfitting: faltam neurônios para chegar aos 95% que a própria rede estima',
        explicacao:
          'Quem acerta 100% no treino tem capacidade de sobra. Mais neurônios podem piorar o problema.',
      },
      {
        texto: 'O teste tem rótulos errados, porque a confiança deveria ser igual ao acerto do treino',
        explicacao:
          'Pode haver ruído nos rótulos, mas nada aqui prova isso. A confiança deveria bater com o acerto em dados novos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rn-q12',
    enunciado: html`
      <p>Duas redes diferentes, treinadas uma vez cada, acertam 96,9% e 96,4% no mesmo teste. Qual é a melhor?</p>
    `,
    alternativas: [
      {
        texto: 'A primeira, porque as duas foram medidas no mesmo teste',
        explicacao:
          'O teste é o mesmo, mas o sorteio inicial também conta. No exemplo do artigo, a mesma rede variou cerca de 2 pontos só com a semente.',
      },
      {
        texto: 'A segunda, porque o acerto menor indica menos overfitting',
        explicacao: 'Overfitting se vê na distância entre treino e teste, e aqui só há o teste.',
      },
      {
        texto: 'Ainda não dá para saber: treine cada uma com várias sementes e compare',
        explicacao:
          'Correta. A perda não é convexa, e o resultado depende de onde o treino começa. Meio ponto pode ser só a semente.',
      },
      {
        texto: 'As duas são iguais, porque uma diferença abaixo de 1 ponto nunca importa',
        explicacao:
          'Pode importar: em um milhão de casos, são 5.000 erros. Falta saber se a diferença se repete.',
      },
    ],
    correta: 2,
  },
];
