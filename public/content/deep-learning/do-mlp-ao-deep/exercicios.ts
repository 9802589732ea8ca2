/*
 * Defines a set of Python exercises on dense networks, each holding its statement, starter code,
 * hint, solution and test cases. Cases come in two forms: text for standard input, or Python lines
 * that create the arrays the student's code uses. Examples shared by a statement and its cases sit
 * in constants at the top, so that both show the same numbers. For the array exercises, a helper
 * turns a seed and a table of shapes into setup lines, and the shapes must agree with the ones
 * quoted in the statement.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The statement of dl1-01 shows this whole pair, while its case list takes only the stdin, so a
 * change to the sizes means recomputing esperado by hand. For 3 4 2 1, the weights are 3·4 + 4·2 +
 * 2·1 = 22, the biases are 4 + 2 + 1 = 7 because the input layer has none, and the total is 29. At
 * 4 bytes each that makes 116 bytes, or 0.116 KB.
 */
const redePequena = { stdin: '3 4 2 1\n', esperado: '22\n7\n29\n0.116\n' };
/**
 * Serves as the example in dl1-05 and, whole, as its last case. The parameters are 1000·100 + 100
 * + 100·10 + 10 = 101110, which take 0.40444 MB. Four times the unrounded value is 1.61776,
 * printed as 1.618; multiplying the rounded 0.404 would give 1.616, outside the 0.001 tolerance.
 * Activations count the input layer too: (1000 + 100 + 10) · 32 · 4 bytes = 0.14208 MB. The second
 * input line is the batch size, so the line break between the two is part of the format.
 */
const redeDeTriagem = { stdin: '1000 100 10\n32\n', esperado: '101110\n0.404\n1.618\n0.142\n' };
/**
 * Serves as the example in dl1-03 and, whole, as its first case. Subtracting the maximum, 2,
 * leaves 0, −1 and −1.9; the exponentials are about 1, 0.3679 and 0.1496, and dividing by their
 * sum, 1.5174, gives the three probabilities. These logits are small enough to work without the
 * subtraction. The case with 1000 1001 1002 is the one that demands it, since exp(1000) overflows
 * to infinity and the division then yields nan.
 */
const tresLogits = { stdin: '2 1 0.1\n', esperado: '0.6590 0.2424 0.0986\n' };

/** Um caso em que cada nome é um array de normais padrão com duas casas, sorteados na ordem dada. */
const sorteados = (semente: number, formatos: Record<string, string>) => ({
  setup: [
    `rng = np.random.default_rng(${semente})`,
    ...Object.entries(formatos).map(
      ([nome, formato]) => `${nome} = np.round(rng.normal(size=${formato}), 2)`,
    ),
  ].join('\n'),
});

/**
 * Each value is pasted as Python text into size=, so '(3, 5)' makes a matrix and '5' a plain
 * vector, which broadcasts over the rows. Key order matters: all arrays come from one generator,
 * and X is listed before this spread, so moving a key changes the numbers drawn under the same
 * seed. Shapes must chain: X (4, 3) times W1 gives (4, 5), and times W2 gives (4, 3), one column
 * per class.
 */
const COM_SOFTMAX = { W1: '(3, 5)', b1: '5', W2: '(5, 3)', b2: '3' };
/**
 * With no b1 or b2, (X·W1)·W2 equals X·(W1·W2) up to floating-point error, which is what lets the
 * fourth printed line be 0.0000. W1·W2 has shape (3, 2), so the answer has three rows of W plus
 * two differences, five lines whether X has 4 rows or 6. Changing the 3 or the 2 here would
 * contradict the statement.
 */
const SEM_VIES = { W1: '(3, 5)', W2: '(5, 2)' };

/**
 * Each tolerancia matches the last decimal printed: 0.001 for three places, 0.0001 for four. In
 * 'stdin' exercises the code reads its data with input(); in 'variaveis' ones the names come from
 * the case's setup, whose lines use np and so depend on the import in the exercise's own setup.
 * Names such as X, W1 and H must stay the same across statement, template, hint and solution. As a
 * check on dl1-01, 784 128 64 10 has 100352 + 8192 + 640 = 109184 weights and 202 biases.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dl1-01',
    titulo: 'Contando parâmetros de um MLP',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com os tamanhos das camadas de um MLP, da entrada à saída, como <code>784 128 64 10</code>. Cada
        camada densa tem entradas × saídas pesos e um viés por saída. Imprima, um por linha:
      </p>
      <ol>
        <li>o total de pesos;</li>
        <li>o total de vieses;</li>
        <li>o total de parâmetros;</li>
        <li>a memória em KB, com 3 casas decimais. Em <code>float32</code> são 4 bytes por parâmetro, e 1 KB = 1000 bytes.</li>
      </ol>
      <p>As três contagens são inteiros, sem separador de milhar.</p>
      ${exemplo(redePequena)}
    `,
    setup: '',
    casos: [
      { stdin: '784 128 64 10\n', esperado: '109184\n202\n109386\n437.544\n' },
      { stdin: redePequena.stdin },
      { stdin: '20 100 100 5\n' },
    ],
    tolerancia: 0.001,
    template: py`
      tam = [int(v) for v in input().split()]

      # Some os pesos de cada par de camadas vizinhas
      # Some os vieses e imprima as quatro linhas
    `,
    dica: 'zip(tam, tam[1:]) dá os pares de camadas vizinhas, e os pesos são a soma dos produtos. Os vieses são a soma de todos os tamanhos, menos o primeiro.',
    solucao: py`
      tam = [int(v) for v in input().split()]

      pesos = sum(a * b for a, b in zip(tam, tam[1:]))
      vieses = sum(tam[1:])
      parametros = pesos + vieses
      print(pesos)
      print(vieses)
      print(parametros)
      print(f'{parametros * 4 / 1000:.3f}')
    `,
  },
  {
    id: 'dl1-02',
    titulo: 'Forward de um MLP com softmax',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma rede tem 3 entradas, uma camada oculta de 5 neurônios ReLU e 3 saídas com softmax. Já existem o lote <code>X</code>,
        de formato (n, 3), e os parâmetros: <code>W1</code> (3, 5), <code>b1</code> (5 valores), <code>W2</code> (5, 3) e
        <code>b2</code> (3 valores). Faça o forward:
      </p>
      <ol>
        <li><code>H</code> = ReLU(X·W1 + b1), que já vem pronto;</li>
        <li><code>Z</code> = H·W2 + b2, os logits;</li>
        <li><code>P</code> = a softmax de cada linha de Z.</li>
      </ol>
      <p>
        Imprima uma linha por exemplo, com as três probabilidades, com 4 casas decimais e separadas por um espaço. Na última
        linha, imprima a classe prevista de cada exemplo, também separadas por um espaço. A classe é a posição da maior
        probabilidade: 0, 1 ou 2. Com outros dados, e três exemplos, sairia:
      </p>
      ${codigo('0.1203 0.5410 0.3387\n0.7015 0.1862 0.1123\n0.2290 0.6504 0.1206\n1 0 1')}
    `,
    setup: 'import numpy as np',
    casos: [sorteados(1, { X: '(4, 3)', ...COM_SOFTMAX }), sorteados(7, { X: '(3, 3)', ...COM_SOFTMAX })],
    tolerancia: 0.0001,
    template: py`
      import numpy as np

      H = np.maximum(0, X @ W1 + b1)
      # Calcule Z e a softmax de cada linha; imprima as probabilidades e as classes
    `,
    dica: 'Subtraia o máximo de cada linha antes da exponencial e divida pela soma de cada linha: use axis=1 e keepdims=True nos dois. As classes são P.argmax(axis=1).',
    solucao: py`
      import numpy as np

      H = np.maximum(0, X @ W1 + b1)
      Z = H @ W2 + b2
      E = np.exp(Z - Z.max(axis=1, keepdims=True))
      P = E / E.sum(axis=1, keepdims=True)

      for linha in P:
          print(' '.join(f'{p:.4f}' for p in linha))
      print(*P.argmax(axis=1))
    `,
  },
  {
    id: 'dl1-03',
    titulo: 'Softmax estável',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha de logits, separados por espaço. Imprima a softmax deles numa linha, com 4 casas decimais e um
        espaço entre os valores.
      </p>
      <p>
        Cuidado: um logit grande, como 1000, estoura a exponencial. Subtraia de todos o maior logit antes de calculá-la. O
        resultado não muda.
      </p>
      ${exemplo(tresLogits)}
    `,
    setup: '',
    casos: [tresLogits, { stdin: '1000 1001 1002\n' }, { stdin: '0 0 0 0\n' }],
    tolerancia: 0.0001,
    template: py`
      import numpy as np

      z = np.array(input().split(), dtype=float)
      # Calcule a softmax sem estourar e imprima
    `,
    dica: "São três operações: subtraia z.max(), aplique np.exp e divida pela soma. Para imprimir, ' '.join(f'{v:.4f}' for v in p).",
    solucao: py`
      import numpy as np

      z = np.array(input().split(), dtype=float)
      e = np.exp(z - z.max())
      p = e / e.sum()
      print(' '.join(f'{v:.4f}' for v in p))
    `,
  },
  {
    id: 'dl1-04',
    titulo: 'Duas camadas lineares são uma só',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code>, de formato (n, 3), <code>W1</code> (3, 5) e <code>W2</code> (5, 2). Não há vieses. Compare três
        redes:
      </p>
      <ul>
        <li><code>saida2</code> = (X·W1)·W2: duas camadas sem ativação, que já vêm prontas;</li>
        <li><code>saida1</code> = X·W: uma camada só, com a matriz fundida <code>W</code> = W1·W2, de formato (3, 2);</li>
        <li><code>saida_relu</code> = máx(0, X·W1)·W2: duas camadas com uma ReLU no meio.</li>
      </ul>
      <p>Imprima cinco linhas, sempre com 4 casas decimais:</p>
      <ol>
        <li>nas três primeiras, as linhas de <code>W</code>, com os dois números separados por um espaço;</li>
        <li>na quarta, o maior valor absoluto de <code>saida2 - saida1</code>;</li>
        <li>na quinta, o maior valor absoluto de <code>saida_relu - saida1</code>.</li>
      </ol>
      <p>
        A quarta tem que dar <code>0.0000</code>, porque as camadas lineares colapsam. A quinta não dá zero: a ReLU quebra a
        equivalência.
      </p>
    `,
    setup: 'import numpy as np',
    casos: [sorteados(3, { X: '(4, 3)', ...SEM_VIES }), sorteados(11, { X: '(6, 3)', ...SEM_VIES })],
    tolerancia: 0.0001,
    template: py`
      import numpy as np

      saida2 = (X @ W1) @ W2
      # Calcule W, saida1 e saida_relu; imprima W e as duas diferenças
    `,
    dica: 'Imprima W linha por linha, com um for. Cada diferença é np.abs(a - b).max().',
    solucao: py`
      import numpy as np

      saida2 = (X @ W1) @ W2
      W = W1 @ W2
      saida1 = X @ W
      saida_relu = np.maximum(0, X @ W1) @ W2

      for linha in W:
          print(' '.join(f'{v:.4f}' for v in linha))
      print(f'{np.abs(saida2 - saida1).max():.4f}')
      print(f'{np.abs(saida_relu - saida1).max():.4f}')
    `,
  },
  {
    id: 'dl1-05',
    titulo: 'Dimensionando a rede de triagem de chamados',
    nivel: 'caso-real',
    modo: 'stdin',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma equipe de suporte quer um MLP que separe os chamados por categoria. O texto de cada chamado
        vira um vetor TF-IDF, com um número por palavra do vocabulário. Antes de treinar, a equipe precisa saber se o modelo cabe
        na GPU que ela tem.
      </p>
      <p>
        A primeira linha da entrada traz os tamanhos das camadas. Por exemplo, <code>5000 256 64 8</code> são 5.000 features,
        camadas ocultas de 256 e de 64 neurônios e 8 categorias. A segunda traz o tamanho do lote. Tudo é <code>float32</code>, com
        4 bytes por número, e 1 MB = 1.000.000 bytes. Imprima, um por linha:
      </p>
      <ol>
        <li>o número de parâmetros (pesos e vieses), um inteiro sem separador de milhar;</li>
        <li>a memória desses parâmetros, em MB;</li>
        <li>a memória do treino com Adam, em MB: os parâmetros, os gradientes e 2 momentos, ou seja, 4 vezes a anterior;</li>
        <li>
          a memória das ativações do lote, em MB: cada exemplo guarda um número por neurônio de cada camada, incluindo a de entrada
          e a de saída.
        </li>
      </ol>
      <p>As três memórias saem com 3 casas decimais. Arredonde só na hora de imprimir.</p>
      ${exemplo(redeDeTriagem)}
    `,
    setup: '',
    casos: [{ stdin: '5000 256 64 8\n64\n' }, { stdin: '20000 1024 512 256 20\n128\n' }, redeDeTriagem],
    tolerancia: 0.001,
    template: py`
      tam = [int(v) for v in input().split()]
      lote = int(input())

      # Calcule e imprima parametros, pesos_mb, adam_mb e ativ_mb
    `,
    dica: 'parametros é a soma de a * b + b nos pares de camadas vizinhas. Daí, pesos_mb = parametros * 4 / 1e6, e adam_mb é 4 vezes isso. ativ_mb = sum(tam) * lote * 4 / 1e6.',
    solucao: py`
      tam = [int(v) for v in input().split()]
      lote = int(input())

      parametros = sum(a * b + b for a, b in zip(tam, tam[1:]))
      pesos_mb = parametros * 4 / 1e6
      adam_mb = 4 * pesos_mb
      ativ_mb = sum(tam) * lote * 4 / 1e6

      print(parametros)
      for mb in (pesos_mb, adam_mb, ativ_mb):
          print(f'{mb:.3f}')
    `,
  },
];
