/*
 * Holds the multiple-choice questions of the PyTorch lesson as plain data, with no logic beyond
 * the html template tag used for the statements. They go from gradient accumulation and the order
 * of the training loop through broadcasting, batch counts, devices, the chain rule and layer
 * parameters to evaluation mode and micro-batches. Each option carries its own explanation, so a
 * wrong choice gets an answer to that particular mistake. Options and explanations are ordinary
 * strings, some with inline code tags, so whatever displays them has to treat them as HTML.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta is a zero-based index into alternativas: in the first question 1 selects '16'.
 * Moving an option means updating that index, and the explanation it points to is the one opening
 * with 'Correta.'. Numbers in a statement are tied to its options: 1,000 / 64 = 15.625 rounds up
 * to 16 batches; (200, 1) minus (200,) gives 40,000 differences instead of 200; and a mean over 16
 * examples, divided by 4, weighs each example by 1/64, as in the full batch. Changing one such
 * number means recalculating every option.
 */
export const questoes: Questao[] = [
  {
    id: 'dl5-q1',
    enunciado: html`
      <p>
        No PyTorch, depois de um forward e de um <code>loss.backward()</code>, <code>w.grad</code> vale 8. Você repete o forward e o
        backward com os mesmos dados, sem chamar <code>step()</code> nem <code>zero_grad()</code>. Quanto vale <code>w.grad</code>?
      </p>
    `,
    alternativas: [
      {
        texto: '8',
        explicacao:
          'Seria 8 se o backward substituísse o gradiente, ou se você o tivesse zerado entre as duas chamadas.',
      },
      {
        texto: '16',
        explicacao:
          'Correta. Os pesos não mudaram, então o novo gradiente também é 8, e o backward o soma ao que já estava lá.',
      },
      {
        texto: '0',
        explicacao:
          'Nada limpa o gradiente sozinho. Nem o <code>step()</code> faria isso: é serviço do <code>zero_grad()</code>.',
      },
      {
        texto: '64',
        explicacao:
          'As derivadas se multiplicam ao longo de um caminho do grafo. Entre uma chamada do backward e outra, elas se somam.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl5-q2',
    enunciado: html`<p>Qual destas ordens treina corretamente um modelo do PyTorch, quando repetida a cada lote?</p>`,
    alternativas: [
      {
        texto: 'forward → loss → backward → zero_grad → step',
        explicacao: 'O gradiente é apagado logo antes de ser usado. O programa roda, e os pesos nunca mudam.',
      },
      {
        texto: 'zero_grad → forward → loss → step → backward',
        explicacao:
          'O step vem quando ainda não há gradiente. O que o backward calcula depois é apagado no começo do lote seguinte.',
      },
      {
        texto: 'zero_grad → forward → loss → backward → step',
        explicacao:
          'Correta. Limpa-se o gradiente antigo, calculam-se a previsão e a perda, o backward preenche o gradiente e o step o usa.',
      },
      {
        texto: 'zero_grad → backward → forward → loss → step',
        explicacao:
          'O backward parte da perda e percorre o grafo montado pelo forward. Antes deles, não há o que percorrer.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl5-q3',
    enunciado: html`<p>Um tensor de formato (3, 1) é somado a outro, de formato (1, 4). O que sai?</p>`,
    alternativas: [
      {
        texto: 'Um tensor de formato (3, 4)',
        explicacao:
          'Correta. Em cada posição, o tamanho 1 estica até o do outro tensor. Cada valor da coluna é somado a cada valor da linha.',
      },
      {
        texto: 'Um erro, porque os formatos são diferentes',
        explicacao:
          'Só há erro quando, na mesma posição, os tamanhos diferem e nenhum é 1, como em (3, 2) + (3,).',
      },
      {
        texto: 'Um tensor de formato (3, 1)',
        explicacao:
          'O primeiro tensor não manda no formato. Os dois podem esticar, cada um na dimensão em que tem tamanho 1.',
      },
      {
        texto: 'Um tensor de formato (4, 5)',
        explicacao:
          'Somam-se os valores, e não os tamanhos. Em cada posição do formato fica o tamanho que não é 1.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl5-q4',
    enunciado: html`
      <p>
        Um <code>DataLoader</code> percorre 1.000 amostras com <code>batch_size=64</code> e <code>drop_last=False</code>, o padrão.
        Quantos lotes tem uma época?
      </p>
    `,
    alternativas: [
      {
        texto: '15, todos com 64 amostras',
        explicacao:
          'Seria assim com <code>drop_last=True</code>, que deixaria de fora da época as 40 amostras que sobram.',
      },
      {
        texto: '16, todos com 64 amostras',
        explicacao:
          'Seriam precisas 1.024 amostras. O <code>DataLoader</code> não repete nenhuma para completar o último lote.',
      },
      {
        texto: '64, com 15 ou 16 amostras cada',
        explicacao: '<code>batch_size</code> é o tamanho de cada lote, e não a quantidade de lotes.',
      },
      {
        texto: '16, o último com 40 amostras',
        explicacao:
          'Correta. 15 lotes cheios levam 15 × 64 = 960 amostras, e as 40 que sobram formam um lote menor.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl5-q5',
    enunciado: html`
      <p>
        Um treino funcionava na CPU. Você acrescentou só a linha <code>model.to('cuda')</code>, e agora o primeiro forward falha,
        dizendo que há tensores em dispositivos diferentes. Qual é a causa mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'A GPU não tem memória para o modelo inteiro',
        explicacao:
          'A falta de memória tem mensagem própria, e o PyTorch não divide o modelo entre GPU e CPU por conta própria.',
      },
      {
        texto: 'Os tensores do lote continuam na CPU',
        explicacao:
          'Correta. Mover o modelo não move os dados. A cada lote, faça <code>xb = xb.to(device)</code>, e o mesmo com os alvos.',
      },
      {
        texto: 'As entradas são float32, e a GPU exige float16',
        explicacao:
          'A GPU trabalha com float32 normalmente. Dtype e dispositivo são propriedades independentes.',
      },
      {
        texto: 'Faltou chamar <code>model.train()</code> depois de mover',
        explicacao:
          'O modo muda o comportamento de camadas como o dropout. Ele não leva nenhum tensor de um lugar para outro.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl5-q6',
    enunciado: html`
      <p>
        Com w = 1, x = 3, b = 0 e t = 2, você calcula y = (w·x + b − t)² e chama <code>y.backward()</code> pela primeira vez. Quanto
        vale <code>w.grad</code>, isto é, ∂y/∂w?
      </p>
    `,
    alternativas: [
      { texto: '1', explicacao: 'Esse é o valor de y, e não o da derivada dele em relação a w.' },
      {
        texto: '2',
        explicacao:
          'Esse é ∂y/∂b. Para chegar a w, ainda falta multiplicar pela derivada local do produto, que é x = 3.',
      },
      {
        texto: '3',
        explicacao:
          'Essa é só a derivada local do produto w·x. Falta a do quadrado, que é 2·(w·x + b − t) = 2.',
      },
      {
        texto: '6',
        explicacao: 'Correta. O erro é d = 1·3 + 0 − 2 = 1, e a regra da cadeia dá 2d·x = 2·1·3 = 6.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl5-q7',
    enunciado: html`<p>Quantos parâmetros treináveis tem um <code>nn.Linear(10, 4)</code>, com o viés que ele traz por padrão?</p>`,
    alternativas: [
      { texto: '40', explicacao: 'Esses são só os pesos, 10 × 4. Falta o viés de cada saída.' },
      { texto: '41', explicacao: 'O viés não é um só para a camada: cada um dos 4 neurônios tem o seu.' },
      {
        texto: '44',
        explicacao: 'Correta. W tem formato (4, 10), com 40 pesos, e b tem 4 valores, um por saída.',
      },
      { texto: '50', explicacao: 'Isso daria um viés a cada entrada. O viés é somado às saídas, que são 4.' },
    ],
    correta: 2,
  },
  {
    id: 'dl5-q8',
    enunciado: html`
      <p>
        Você vai medir a acurácia de validação de uma rede com dropout, no PyTorch. O que usar para que a medida seja fiel e não
        gaste memória com o grafo?
      </p>
    `,
    alternativas: [
      {
        texto: '<code>model.eval()</code> junto com <code>torch.no_grad()</code>',
        explicacao:
          'Correta. O modo eval desliga o dropout, e o no_grad desliga a gravação do grafo. Um não faz o serviço do outro.',
      },
      {
        texto: 'Só <code>torch.no_grad()</code>, que também desliga o dropout',
        explicacao:
          'Ele só deixa de gravar o grafo. O dropout segue sorteando neurônios, e a acurácia muda a cada medição.',
      },
      {
        texto: 'Só <code>model.eval()</code>, que também para de gravar o grafo',
        explicacao: 'A acurácia sai certa, mas o grafo continua sendo gravado, e ocupa memória à toa.',
      },
      {
        texto: '<code>model.train()</code> junto com <code>optimizer.zero_grad()</code>',
        explicacao:
          'O modo train mantém o dropout ligado. E zerar os gradientes não impede o forward de gravar o grafo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl5-q9',
    enunciado: html`
      <p>
        Numa regressão, <code>pred</code> tem formato (200, 1), <code>y</code> tem formato (200,) e a perda é
        <code>((pred - y) ** 2).mean()</code>. A perda cai e se estabiliza, mas o R² fica em 0, até no treino. O que explica isso?
      </p>
    `,
    alternativas: [
      {
        texto: 'Overfitting: o modelo decorou os 200 exemplos do treino',
        explicacao:
          'Quem decora o treino tem R² alto nele. Aqui o modelo não acerta nem os exemplos que viu.',
      },
      {
        texto: 'A diferença virou uma matriz 200 × 200, e o modelo aprendeu a média',
        explicacao:
          'Correta. Pelo broadcasting, cada previsão é comparada com todos os alvos. O melhor que dá para fazer é prever a média de y, e isso é R² = 0.',
      },
      {
        texto: 'A taxa de aprendizado é baixa, e faltam épocas de treino',
        explicacao:
          'A perda já se estabilizou no mínimo. O defeito está na própria perda, e treinar mais não muda o mínimo dela.',
      },
      {
        texto: 'O float32 não tem precisão para tirar a média de 200 erros',
        explicacao: 'Sete algarismos sobram para essa média. Em float64, o R² também ficaria em 0.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl5-q10',
    enunciado: html`
      <p>
        Você quer treinar com lotes de 64, mas na GPU só cabem 16 exemplos. A perda é a média do lote, e a rede não tem
        <code>BatchNorm</code>. Qual laço, sobre 4 micro-lotes de 16, dá o mesmo passo que o lote de 64?
      </p>
    `,
    alternativas: [
      {
        texto: 'Em cada um, <code>zero_grad()</code>, <code>loss.backward()</code> e <code>step()</code>',
        explicacao:
          'Isso é treinar com lotes de 16: são quatro passos, cada um a partir de pesos diferentes.',
      },
      {
        texto:
          'Em cada um, <code>loss.backward()</code>; no fim, <code>step()</code> e <code>zero_grad()</code>',
        explicacao:
          'Quase. A soma de quatro médias é 4 vezes a média dos 64 exemplos. No SGD, é como quadruplicar a taxa.',
      },
      {
        texto:
          'Em cada um, <code>(loss / 4).backward()</code>; no fim, <code>step()</code> e <code>zero_grad()</code>',
        explicacao:
          'Correta. Os quatro gradientes se somam, cada um com peso 1/4, e dão o do lote de 64. Em float64, a diferença medida ficou abaixo de 10⁻¹⁶.',
      },
      {
        texto:
          'Em cada um, <code>zero_grad()</code> e <code>(loss / 4).backward()</code>; no fim, só um <code>step()</code>',
        explicacao:
          'Cada <code>zero_grad()</code> apaga o micro-lote anterior. O passo usaria só um quarto do gradiente do último.',
      },
    ],
    correta: 2,
  },
];
