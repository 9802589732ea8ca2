/*
 * Builds the lesson's ten multiple-choice questions as one array, each pairing a prompt with four
 * alternatives, an explanation for every alternative and the position of the right one. The first
 * seven are literal text whose sums can be checked by hand. The last three splice in results read
 * from medidas, formatted by fator, n4 and vetor, so their numbers follow the guided project while
 * the wording around them stays put. The whole array is evaluated once, when the module loads, so
 * medidas must already hold its results at import time, and a later change to it would not reach
 * the prompts.
 */
import { n4 } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/rnn-sequencias';
import { fator, vetor } from './numeros';

/**
 * Positions carry meaning here. In estados, index 2 is the state after the third step, near
 * (−0.37; 0.23) at two decimals, and semMascara is the same sequence after three more zero steps,
 * so q10 needs the two to differ visibly. In ganhos, index 3 has to be the row for 1.5 times an
 * orthogonal matrix: with zero input its gain is 1.5²⁰ ≈ 3325, which fator prints with no decimals
 * because it is at least 1. Reordering ganhos would change the figures in q8 but not its prose. In
 * previsao, linear must stay below rnn, or the answer marked in q9 stops being true.
 */
const { estados, ganhos, previsao, semMascara } = medidas;

/**
 * The field correta is a zero-based index into alternativas, so moving an alternative means
 * updating it too; the entry it points at is the one whose explicacao opens with "Correta". In q2,
 * index 3 is 2.480: one block is 20×(20+10) + 20 = 620, and four blocks make 2480. The wrong
 * options are results of specific slips, and their explanations name the slip: 620 counts one
 * block, 1.860 is 3×620, and 2.400 is 4×600 without the biases. Changing a number in a prompt
 * therefore means recomputing all four alternatives and their explanations, not just the right
 * one.
 */
export const questoes: Questao[] = [
  {
    id: 'dl7-q1',
    enunciado: html`
      <p>
        O que permite a uma mesma RNN ler uma frase de 5 palavras e outra de 80?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela cria um conjunto novo de pesos para cada posição que aparece',
        explicacao:
          'Então a posição 80 teria pesos que quase nenhuma frase treinou. O número de parâmetros de uma RNN não depende do comprimento.',
      },
      {
        texto: 'Ela repete a mesma célula, com os mesmos pesos, a cada passo',
        explicacao:
          'Correta. A célula recebe o estado anterior e uma entrada, e devolve o estado novo. Basta rodá-la 5 ou 80 vezes.',
      },
      {
        texto: 'O estado oculto ganha uma posição a cada palavra lida',
        explicacao:
          'O estado tem tamanho fixo. Ele é reescrito a cada passo, e 80 palavras têm que caber no mesmo espaço que 5.',
      },
      {
        texto: 'Ela tira a média das palavras antes da primeira camada',
        explicacao:
          'A média tem tamanho fixo, mas perde a ordem. A RNN lê uma palavra por vez justamente para não perdê-la.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl7-q2',
    enunciado: html`
      <p>
        Uma camada LSTM tem entrada de tamanho 10 e estado de tamanho 20. Com um vetor de viés por bloco,
        quantos parâmetros ela tem?
      </p>
    `,
    alternativas: [
      {
        texto: '620',
        explicacao: 'É um bloco só, 20×(20+10) + 20: a conta da RNN simples.',
      },
      {
        texto: '1.860',
        explicacao:
          'São três blocos, como na GRU. A LSTM tem três portões, mas o candidato g também tem pesos.',
      },
      {
        texto: '2.400',
        explicacao: 'São os pesos, 4×20×30. Faltam os 20 vieses de cada bloco.',
      },
      {
        texto: '2.480',
        explicacao: 'Correta. São quatro blocos (f, i, g e o): 4×(20×(20+10) + 20) = 4×620.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl7-q3',
    enunciado: html`
      <p>
        Numa RNN simples, o gradiente é multiplicado por cerca de 0,5 a cada passo para trás. Que fração dele
        chega a dez passos de distância?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 0,5',
        explicacao:
          'Esse é o efeito de um passo. Os pesos são os mesmos, mas o fator se aplica de novo a cada um.',
      },
      {
        texto: 'Cerca de 0,05',
        explicacao: 'Isso é 0,5 dividido por 10. Os fatores se multiplicam, e a queda é exponencial.',
      },
      {
        texto: 'Cerca de 0,001',
        explicacao:
          'Correta. 0,5¹⁰ ≈ 0,00098. O que aconteceu dez passos antes pesa mil vezes menos no treino.',
      },
      {
        texto: 'Cerca de 0,000001',
        explicacao: 'Isso é 0,5²⁰, o que sobra depois de vinte passos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl7-q4',
    enunciado: html`
      <p>
        Num passo de uma LSTM, o portão de esquecimento vale quase 1 e o de entrada, quase 0. O que acontece com
        a célula c?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela segue quase intacta',
        explicacao:
          'Correta. c = f × c anterior + i × g ≈ 1 × c anterior + 0. É assim que a LSTM guarda uma informação por muitos passos.',
      },
      {
        texto: 'Ela é quase toda apagada',
        explicacao: 'O nome engana: f é a fração que fica. Quem apaga é f perto de 0.',
      },
      {
        texto: 'Ela é trocada pelo candidato g',
        explicacao: 'Seria o caso oposto, com f perto de 0 e i perto de 1.',
      },
      {
        texto: 'Depende do portão de saída',
        explicacao: 'O portão de saída decide quanto da célula aparece em h. Ele não entra na conta de c.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl7-q5',
    enunciado: html`
      <p>
        Num passo de LSTM, f = 0,5, a célula anterior vale 0,8, i = 0,5 e g = 0,4. Quanto vale a célula nova?
      </p>
    `,
    alternativas: [
      {
        texto: '0,40',
        explicacao: 'É só a parte que fica, f × 0,8. Falta somar a que entra, i × g.',
      },
      {
        texto: '0,60',
        explicacao: 'Correta. c = 0,5 × 0,8 + 0,5 × 0,4 = 0,40 + 0,20.',
      },
      {
        texto: '0,80',
        explicacao:
          'Esse valor sai de somar o candidato inteiro, 0,40 + 0,4. Antes, ele passa pelo portão de entrada.',
      },
      {
        texto: '0,08',
        explicacao:
          'As duas parcelas, 0,40 e 0,20, se somam, não se multiplicam. É a soma que protege o gradiente.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl7-q6',
    enunciado: html`
      <p>
        Qual é a principal razão de os Transformers terem substituído as RNNs no texto em grande escala?
      </p>
    `,
    alternativas: [
      {
        texto: 'Eles guardam o texto num estado de tamanho fixo e gastam menos memória em textos longos',
        explicacao:
          'Essa é a vantagem das redes recorrentes. A memória que a atenção usa cresce com o texto.',
      },
      {
        texto: 'Eles dispensam o backpropagation, e por isso o gradiente não tem como sumir',
        explicacao:
          'Transformers também são treinados com backpropagation. O que encurta é o caminho entre duas posições.',
      },
      {
        texto: 'Eles processam as posições em paralelo e ligam diretamente as distantes',
        explicacao:
          'Correta. No treino, nenhuma posição espera pela anterior, e a atenção vai da posição 100 à 1 sem atravessar as do meio.',
      },
      {
        texto: 'Eles aceitam textos de comprimentos diferentes, e as RNNs, não',
        explicacao: 'As RNNs aceitam qualquer comprimento: basta repetir a célula.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl7-q7',
    enunciado: html`
      <p>
        Em que a GRU difere da LSTM?
      </p>
    `,
    alternativas: [
      {
        texto: 'Não tem portões: troca a tanh por uma ReLU, que não satura',
        explicacao: 'Isso seria uma RNN simples com outra ativação. O G de GRU vem de gated, com portões.',
      },
      {
        texto: 'Acrescenta um quarto portão, e por isso tem mais parâmetros',
        explicacao: 'É o contrário: ela tem um portão a menos e 3/4 dos parâmetros.',
      },
      {
        texto: 'Calcula todos os passos de uma vez, sem esperar pelo anterior',
        explicacao: 'A GRU é tão sequencial quanto a LSTM: os portões dependem de h(t−1).',
      },
      {
        texto: 'Junta célula e estado num vetor e usa dois portões, em 3 blocos',
        explicacao:
          'Correta. Os blocos são a atualização z, o reinício r e o candidato, contra os 4 da LSTM.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl7-q8',
    enunciado: html`
      <p>
        Numa RNN, Wh é 1,5 vezes uma matriz ortogonal. Com entradas zero, um sinal do passo 0 chegou ao passo 20
        multiplicado por ${fator(ganhos[3].semEntrada)}. Com entradas grandes, por apenas
        ${fator(ganhos[3].saturada)}. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'A tanh satura, e a derivada dela encolhe o sinal a cada passo',
        explicacao:
          'Correta. O fator de cada passo é Wh vezes a derivada da tanh. Em zero, ela vale 1, e sobra 1,5²⁰. Nas pontas, fica perto de 0.',
      },
      {
        texto: 'As entradas grandes diminuem os pesos de Wh ao longo da sequência',
        explicacao:
          'Os pesos são os mesmos em todos os passos. Só o treino os altera, e aqui não houve treino.',
      },
      {
        texto: 'O corte do gradiente entra em ação e impede a explosão',
        explicacao:
          'O corte é algo que se acrescenta ao treino, e não há nenhum aqui. A queda vem da própria célula.',
      },
      {
        texto: 'O portão de esquecimento se fecha diante de entradas grandes',
        explicacao: 'A RNN simples não tem portões. Eles são da LSTM e da GRU.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl7-q9',
    enunciado: html`
      <p>
        Numa senoide com ruído, uma RNN teve erro quadrático de ${n4(previsao.rnn)} no teste. Uma regressão
        linear na mesma janela teve ${n4(previsao.linear)}. Qual é a decisão sensata?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ficar com a RNN, porque uma regressão não enxerga a ordem dos valores',
        explicacao:
          'Enxerga, sim: cada posição da janela tem o seu coeficiente. Quem perde a ordem são resumos como a média.',
      },
      {
        texto: 'Ficar com a regressão, que erra menos e é mais simples',
        explicacao:
          'Correta. A rede só se justifica se ganhar do baseline. Com bem mais treino, ela chega perto de empatar, e o empate favorece o modelo simples.',
      },
      {
        texto: 'Aumentar a RNN até o erro no teste chegar perto de zero',
        explicacao:
          'O ruído é imprevisível e põe um piso de cerca de 0,0025 no erro. Além disso, ajustar a rede olhando o teste o inutiliza.',
      },
      {
        texto: 'Sortear as janelas entre treino e teste e medir de novo',
        explicacao:
          'O sorteio leva o futuro para dentro do treino. A comparação deixaria de medir a capacidade de prever.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl7-q10',
    enunciado: html`
      <p>
        Uma sequência de 3 passos termina no estado ${vetor(estados[2], 2)}. Preenchida com 3 zeros no fim, sem
        máscara, termina em ${vetor(semMascara, 2)}. O que aconteceu?
      </p>
    `,
    alternativas: [
      {
        texto: 'O gradiente sumiu nos três passos a mais; cortá-lo resolveria',
        explicacao:
          'Aqui só houve o forward, sem gradiente nenhum. E o corte trata o gradiente que explode, não o que some.',
      },
      {
        texto: 'Uma entrada zero reinicia o estado; preencher com −1 resolveria',
        explicacao:
          'O zero só anula o termo Wx·x. Qualquer outro valor de preenchimento também mudaria o estado.',
      },
      {
        texto: 'A cada zero, o estado ainda passa por Wh e pelo viés; uma máscara o congelaria',
        explicacao:
          'Correta. Com x = 0, a célula calcula tanh(Wh·h + b), que não é h. A máscara mantém o estado nos passos de preenchimento.',
      },
      {
        texto: 'Os três passos novos usaram pesos que ainda não foram treinados',
        explicacao: 'Não existem pesos por passo. A célula é a mesma do primeiro ao último.',
      },
    ],
    correta: 2,
  },
];
