/*
 * Holds the multiple-choice quiz for the training lesson as plain data. A question has an HTML
 * statement, four alternatives that each carry their own explanation, and the position of the
 * right one. Wrong alternatives are results of specific mistakes, and their explanations name the
 * mistake, so the number and the explanation have to change together. The first seven questions
 * can be worked out from formulas or reasoning alone, while the last three quote results of the
 * guided project as literals, which do not follow the project if its settings change.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based index into `alternativas`: in dl3-q1 it is 2, the third entry, '235'.
 * Reordering alternatives therefore means updating the index, and the explanation opening with
 * "Correta." must stay at that position. Changing a statement's numbers means redoing every
 * alternative. In dl3-q9, 600 examples in lots of 8 give 75 steps per epoch and 75 × 15 = 1,125 in
 * total; lots of 512 give 2 per epoch, because the incomplete lot counts, and 30 in total. In
 * dl3-q7, epoch 25 gives ½ × 0.1 × (1 + cos 45°) = 0.0854, one of the wrong answers.
 */
export const questoes: Questao[] = [
  {
    id: 'dl3-q1',
    enunciado: html`
      <p>
        Um treino tem 60.000 amostras e usa lotes de 256. O último lote é aproveitado, mesmo incompleto. Quantos passos
        tem uma época?
      </p>
    `,
    alternativas: [
      {
        texto: '234',
        explicacao:
          'Esses são só os lotes cheios: 234 × 256 = 59.904 amostras. As 96 que sobram formam mais um lote.',
      },
      {
        texto: '256',
        explicacao:
          'Esse é o tamanho do lote, o número de exemplos em cada passo. O número de passos sai da divisão.',
      },
      {
        texto: '235',
        explicacao:
          'Correta. 60.000 ÷ 256 = 234,375, que se arredonda para cima: 234 lotes de 256 e um de 96.',
      },
      {
        texto: '60.256',
        explicacao:
          'Essa é a soma dos dois números. Cada passo consome um lote inteiro, então a conta é uma divisão.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl3-q2',
    enunciado: html`
      <p>
        No primeiro passo do Adam, com taxa de aprendizado 0,001, um peso tem gradiente 6, e outro, gradiente 6.000.
        Quanto anda cada um?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os dois andam cerca de 0,001',
        explicacao:
          'Correta. No primeiro passo, m̂ = g e √v̂ = |g|. A divisão deixa só o sinal do gradiente, e o passo tem o tamanho da taxa.',
      },
      {
        texto: 'O primeiro anda 0,006, e o segundo, 6',
        explicacao:
          'Esses seriam os passos do SGD, a taxa vezes o gradiente. O Adam ainda divide pelo tamanho típico do gradiente de cada peso.',
      },
      {
        texto: 'Os dois andam cerca de 6',
        explicacao:
          'Nenhum peso empresta o seu passo a outro: cada um tem o seu m e o seu v. Andar 6 seria o passo do SGD para o gradiente 6.000.',
      },
      {
        texto: 'O primeiro anda 6, e o segundo, 6.000',
        explicacao:
          'Esses são os valores de m̂, os próprios gradientes. Falta dividir por √v̂ e multiplicar pela taxa.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl3-q3',
    enunciado: html`
      <p>
        Uma camada tem 512 entradas e ativação ReLU. Pela inicialização de He, qual é o desvio padrão dos pesos?
      </p>
    `,
    alternativas: [
      {
        texto: '0,0442',
        explicacao: 'Esse é √(1 ÷ 512). Falta o fator 2, que repõe a metade zerada pela ReLU.',
      },
      {
        texto: '0,0039',
        explicacao: 'Essa é a variância, 2 ÷ 512. O desvio padrão é a raiz dela.',
      },
      {
        texto: '0,125',
        explicacao:
          'Esse é √(2 ÷ 128), o desvio de He para 128 entradas. Com quatro vezes mais entradas, o desvio cai pela metade.',
      },
      {
        texto: '0,0625',
        explicacao: 'Correta. A variância é 2 ÷ 512 = 1 ÷ 256, e a raiz dela é 1 ÷ 16.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl3-q4',
    enunciado: html`
      <p>
        Numa rede de 10 camadas com sigmoide, as últimas camadas aprendem, e as primeiras quase não mudam. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'As primeiras camadas são atualizadas só uma vez por época, e as últimas, a cada lote',
        explicacao:
          'Todas as camadas são atualizadas em todos os passos. O que muda é o tamanho do gradiente que chega a cada uma.',
      },
      {
        texto: 'Na volta, cada sigmoide multiplica o gradiente por no máximo 0,25',
        explicacao:
          'Correta. Dez fatores desses dão, no melhor caso, 0,25¹⁰ ≈ 9,5 × 10⁻⁷. É o gradiente que some.',
      },
      {
        texto: 'A derivada da sigmoide é zero sempre que a entrada dela é negativa',
        explicacao: 'Isso vale para a ReLU. A derivada da sigmoide é sempre positiva, só que pequena.',
      },
      {
        texto: 'O gradiente cresce a cada camada e chega grande demais às primeiras',
        explicacao:
          'Esse é o gradiente que explode, e o sintoma seria o oposto: passos enormes, e a perda virando NaN.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl3-q5',
    enunciado: html`
      <p>
        Num lote, um neurônio produz 2, 4, 6 e 8, com média 5 e variância 5. Na normalização de lote, antes de γ e β, em
        quanto se transforma o 8?
      </p>
    `,
    alternativas: [
      {
        texto: '3,000',
        explicacao: 'Isso é só 8 − 5. Falta dividir pelo desvio padrão.',
      },
      {
        texto: '0,600',
        explicacao: 'Aqui o 3 foi dividido pela variância. O divisor é a raiz dela, 2,236.',
      },
      {
        texto: '1,342',
        explicacao: 'Correta. x̂ = (8 − 5) ÷ √5 = 3 ÷ 2,236. O ε é pequeno demais para aparecer nessas casas.',
      },
      {
        texto: '1,500',
        explicacao:
          'Aqui o 3 foi dividido por 2, a distância média até o centro. A normalização usa o desvio padrão, √5 = 2,236.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl3-q6',
    enunciado: html`
      <p>
        Desde as primeiras épocas, a perda de treino sobe e desce em grandes saltos, e a de validação a acompanha. O que
        você tenta primeiro?
      </p>
    `,
    alternativas: [
      {
        texto: 'Reduzir a taxa de aprendizado, ou começar com warmup',
        explicacao:
          'Correta. Saltos na própria perda de treino indicam passos maiores que o vale. Cortar o gradiente também ajuda.',
      },
      {
        texto: 'Acrescentar regularização, porque a rede está decorando',
        explicacao:
          'No overfitting, a perda de treino cai e a de validação se afasta dela. Aqui, nem a de treino cai.',
      },
      {
        texto: 'Aumentar a rede, porque falta capacidade para os dados',
        explicacao:
          'A falta de capacidade deixa a perda alta e parada, sem saltos. Uma rede maior saltaria do mesmo jeito.',
      },
      {
        texto: 'Diminuir o lote, para dar mais passos em cada época',
        explicacao:
          'Um lote menor traz mais ruído ao gradiente. Com a mesma taxa, os saltos tendem a piorar.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl3-q7',
    enunciado: html`
      <p>
        Uma agenda em cosseno leva a taxa de aprendizado de 0,1 a 0 em 100 épocas. Quanto vale a taxa na época 50?
      </p>
    `,
    alternativas: [
      {
        texto: '0,025',
        explicacao: 'A taxa só chega a um quarto do máximo perto da época 67, quando o cosseno vale −0,5.',
      },
      {
        texto: '0,0854',
        explicacao: 'Essa é a taxa da época 25, com cos 45°. Na época 50, o ângulo é de 90°.',
      },
      {
        texto: '0',
        explicacao: 'O cosseno de 90° é zero, mas a fórmula soma 1 a ele. A taxa só zera na época 100.',
      },
      {
        texto: '0,05',
        explicacao: 'Correta. ½ × 0,1 × (1 + cos 90°) = 0,05: na metade do treino, metade da taxa.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl3-q8',
    enunciado: html`
      <p>
        No projeto, um sinal atravessa 20 camadas de ReLU de largura 128. Com pesos de desvio padrão 0,01, ele chega à
        última com escala 9,1 × 10⁻²³. Com a inicialização de He, chega com 1,02. Qual é o desvio de He para n entradas,
        e por quê?
      </p>
    `,
    alternativas: [
      {
        texto: '√(1 ÷ n), porque a soma de n parcelas multiplica a variância por n',
        explicacao:
          'Isso esquece a ReLU, que corta o sinal a cada camada. No projeto, √(1 ÷ n) o encolheu até 0,00056.',
      },
      {
        texto: '√(2 ÷ n), porque o 2 repõe a metade que a ReLU zera',
        explicacao:
          'Correta. Cada camada multiplica a variância por n × desvio² × ½, e esse desvio faz a conta dar 1.',
      },
      {
        texto: '2 ÷ n, porque cada peso deve levar uma fatia igual do sinal',
        explicacao:
          'Essa é a variância de He. Usada como desvio, dá 0,016, e o sinal some quase tão depressa quanto com 0,01.',
      },
      {
        texto: '√(2 ÷ n), porque o sinal passa duas vezes pela camada, na ida e na volta',
        explicacao:
          'O valor está certo, e o motivo, não. O 2 vem da ReLU: com tanh também há ida e volta, e ele não é preciso.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl3-q9',
    enunciado: html`
      <p>
        No projeto, o SGD treina por 15 épocas, com 600 exemplos e taxa 0,1. Com lotes de 8, a rede acerta 96,4% na
        validação. Com lotes de 512, acerta 86,0%. O que explica a diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'O lote 512 deu só 30 passos, e o lote 8 deu 1.125, todos com a mesma taxa',
        explicacao:
          'Correta. São 2 passos por época, contra 75. Subir a taxa junto com o lote recupera uma parte: a acurácia vai a 91,6%.',
      },
      {
        texto: 'O lote 512 viu menos exemplos que o lote 8 ao longo das 15 épocas',
        explicacao:
          'Os dois viram os 600 exemplos 15 vezes. O que mudou foi quantas vezes os pesos foram atualizados.',
      },
      {
        texto: 'O gradiente de um lote de 512 tem mais ruído que o de um lote de 8',
        explicacao:
          'É o contrário: a média de mais exemplos varia menos. A direção era boa, mas a rede andou pouco.',
      },
      {
        texto: 'O lote 512 decorou o treino, e por isso foi pior na validação',
        explicacao:
          'Ele foi pior também no treino, com perda 0,27 contra 0,09. A rede ainda não tinha aprendido a curva.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl3-q10',
    enunciado: html`
      <p>
        No projeto, o Adam treina por 20 épocas, com 600 exemplos e taxa constante de 0,05. A perda de treino cai
        depressa, mas, nas últimas épocas, salta entre 0,057 e 0,088. Como terminar as mesmas 20 épocas com uma perda
        baixa e estável?
      </p>
    `,
    alternativas: [
      {
        texto: 'Dobrar a taxa, para a rede escapar do mínimo local em que ficou presa',
        explicacao:
          'Uma rede presa teria a perda parada. Os saltos vêm de passos grandes demais, e com o dobro da taxa eles crescem.',
      },
      {
        texto: 'Usar um lote de 600, o treino inteiro, para acabar com o ruído',
        explicacao: 'O ruído acaba, mas sobra um passo por época. Com só 20 passos, a perda para em 0,19.',
      },
      {
        texto: 'Começar com pesos menores, para o sinal não explodir',
        explicacao:
          'A perda caiu bem no começo, então a inicialização cumpriu o seu papel. O problema é o tamanho do passo no fim.',
      },
      {
        texto: 'Reduzir a taxa ao longo do treino, em degraus ou em cosseno',
        explicacao:
          'Correta. Com o cosseno, a perda de treino assentou em 0,056, e a de validação terminou em 0,11, em vez de 0,16.',
      },
    ],
    correta: 3,
  },
];
