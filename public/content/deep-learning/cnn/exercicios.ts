/*
 * Builds a list of four Python exercises on convolution and pooling, each with a statement, cases,
 * a starter template, a hint and a solution. Nothing runs here: the Python is only text, assembled
 * from tagged templates and constants. A case that also appears as an example in a statement is a
 * single constant, so the text and the case cannot disagree. Fragments needed by both template and
 * solution are interpolated into both, which leaves only the missing step for the student.
 * Matrices come from `dados` and pass through one converter into NumPy literals.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';
import { ANTES_DO_POOLING, BORDA_VERTICAL, IMAGEM, type Matriz } from './dados';

/**
 * The JSON form of a nested number array is also a valid Python list, so only spaces after the
 * commas are added: the filter becomes `np.array([[1, 0, -1], [1, 0, -1], [1, 0, -1]])`. The
 * result stays on one line, which lets it sit inside an indented block. Values must be finite,
 * because JSON writes NaN and Infinity as `null`, a name Python lacks.
 */
const emNumpy = (matriz: Matriz) => `np.array(${JSON.stringify(matriz).replaceAll(',', ', ')})`;

/**
 * Worked by hand: the side is (28 + 2·1 − 3) // 1 + 1 = 28, and the parameters are 3·3·1·8 + 8 =
 * 80. The final line break matches what the second `print` emits.
 */
const digito = { stdin: '28 3 1 1 1 8\n', esperado: '28\n80\n' };

/**
 * The side is (3 − 2) // 1 + 1 = 2, and the four windows sum to 12, 16, 24 and 28. The statement
 * quotes the first sum in its own prose, so a change here has to reach that sentence too.
 */
const deUmANove = {
  setup: py`
    img = np.arange(1, 10).reshape(3, 3)
    K = np.ones((2, 2), dtype=int)
    p, s = 0, 1
  `,
  esperado: '12 16\n24 28\n',
};

/**
 * The blocks {1, 3, 4, 6}, {2, 1, 5, 0}, {3, 2, 0, 1} and {1, 4, 2, 3} give 6, 5, 3 and 4. The
 * expected text is typed by hand, so it must follow any change to the matrix.
 */
const quatroBlocos = { setup: `M = ${emNumpy(ANTES_DO_POOLING)}`, esperado: '6 5\n3 4\n' };

/**
 * Expects a two-dimensional `saida`; with a flat array, each `linha` would be a scalar and the
 * inner loop would fail. `int(v)` lets a float map print 12 instead of 12.0, but it also cuts off
 * any fraction.
 */
const IMPRIMIR_SAIDA = py`
  for linha in saida:
      print(' '.join(str(int(v)) for v in linha))
`;

/**
 * With a 3 × 3 filter, no padding and stride 1, each side loses 2, so an 8 × 10 photo gives a 6 ×
 * 8 map. It reads `img`, which the setup of each case defines.
 */
const MAPA_DA_CHAPA = py`
  K = np.array([[1, 0, -1], [1, 0, -1], [1, 0, -1]])
  h, w = img.shape
  mapa = np.zeros((h - 2, w - 2))
`;

/**
 * `any(axis=0)` reduces the mask to one boolean per map column, and `flatnonzero` returns their
 * indices already ascending and without repeats, as the statement requires. For a plate in columns
 * 3 to 6 of an 8 × 10 photo, map columns 1 and 2 are strongly negative and 5 and 6 strongly
 * positive, so it prints `bordas=24` and `colunas=1 2 5 6`.
 */
const RELATAR_BORDAS = py`
  mascara = np.abs(mapa) >= 300
  colunas = np.flatnonzero(mascara.any(axis=0))
  print(f'bordas={mascara.sum()}')
  print('colunas=' + ' '.join(str(c) for c in colunas))
`;

/**
 * An exercise's `setup` has to run before the `setup` of its cases, which use the `np`, `_IMG` or
 * `_chapa` it defines. The cases cover distinct traps: 224 7 3 2 3 64 needs the floor, since 223
 * // 2 + 1 = 112; padding 1 with stride 2 exposes windows that advance by one pixel; the
 * non-square matrices expose swapped sides; and the block −3, −1, −2, −5 must give −1, which a
 * maximum started at 0 would miss. The `conv2d` solution takes one side from `len(x)`, so images
 * must stay square.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dl6-01',
    titulo: 'Tamanho da saída e número de parâmetros de uma conv',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com seis inteiros, <code>n k p s cin cout</code>: o lado da imagem quadrada, o lado do filtro, o
        padding, o stride, os canais de entrada e o número de filtros.
      </p>
      <p>
        Imprima dois inteiros, um por linha: o lado da saída, ⌊(n + 2p − k) / s⌋ + 1, e o número de parâmetros da camada,
        k × k × cin × cout + cout. O símbolo ⌊ ⌋ arredonda para baixo.
      </p>
      ${exemplo(digito)}
    `,
    setup: '',
    casos: [digito, { stdin: '5 3 0 1 1 1\n' }, { stdin: '224 7 3 2 3 64\n' }],
    tolerancia: null,
    template: py`
      n, k, p, s, cin, cout = map(int, input().split())

      lado = 0        # Troque pelo lado da saída
      parametros = 0  # Troque pelo número de pesos e vieses

      print(lado)
      print(parametros)
    `,
    dica: 'Use a divisão inteira, //, que já arredonda para baixo. Com /, o resultado sai como 28.0.',
    solucao: py`
      n, k, p, s, cin, cout = map(int, input().split())

      lado = (n + 2 * p - k) // s + 1
      parametros = k * k * cin * cout + cout

      print(lado)
      print(parametros)
    `,
  },
  {
    id: 'dl6-02',
    titulo: 'Convolução 2D na mão, com padding e stride',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>img</code>, uma matriz quadrada de inteiros, o filtro <code>K</code>, de k × k, o padding
        <code>p</code> e o stride <code>s</code>. Complete <code>conv2d(img, K, p, s)</code>:
      </p>
      <ol>
        <li>Cerque a imagem com uma moldura de p zeros (<code>np.pad</code>).</li>
        <li>Deslize o filtro, sem virá-lo, de s em s pixels, a partir do canto de cima, à esquerda.</li>
        <li>Em cada parada, multiplique a janela pelo filtro, elemento a elemento, e some tudo.</li>
      </ol>
      <p>
        A função devolve o mapa. O código inicial já o imprime, uma linha por vez, com os inteiros separados por um espaço.
      </p>
      <p>
        <strong>Exemplo:</strong> com os números de 1 a 9 numa <code>img</code> 3 × 3, um <code>K</code> 2 × 2 de uns, p = 0 e
        s = 1, a primeira janela soma 1 + 2 + 4 + 5 = 12, e a saída é
      </p>
      ${codigo(deUmANove.esperado)}
    `,
    setup: py`
      import numpy as np

      _IMG = ${emNumpy(IMAGEM)}
    `,
    casos: [
      deUmANove,
      {
        setup: py`
          img = _IMG
          K = ${emNumpy(BORDA_VERTICAL)}
          p, s = 0, 1
        `,
      },
      {
        setup: py`
          img = _IMG
          K = np.ones((3, 3), dtype=int)
          p, s = 1, 2
        `,
      },
    ],
    tolerancia: null,
    template: py`
      def conv2d(img, K, p, s):
          # Ponha a moldura, calcule o lado da saída e preencha o mapa
          return np.zeros((1, 1), dtype=int)

      saida = conv2d(img, K, p, s)
      ${IMPRIMIR_SAIDA}
    `,
    dica: 'Com a moldura, o lado da imagem passa a n + 2p, e o da saída é (n + 2p − k) // s + 1. A janela da posição (i, j) tem k linhas a partir de i * s e k colunas a partir de j * s.',
    solucao: py`
      def conv2d(img, K, p, s):
          x = np.pad(img, p)
          k = len(K)
          lado = (len(x) - k) // s + 1
          mapa = np.zeros((lado, lado), dtype=int)
          for i in range(lado):
              for j in range(lado):
                  janela = x[i * s:i * s + k, j * s:j * s + k]
                  mapa[i, j] = np.sum(janela * K)
          return mapa

      saida = conv2d(img, K, p, s)
      ${IMPRIMIR_SAIDA}
    `,
  },
  {
    id: 'dl6-03',
    titulo: 'Max pooling 2×2',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existe <code>M</code>, uma matriz de inteiros com os dois lados pares, nem sempre quadrada. Aplique o max pooling
        2 × 2 com stride 2: cada bloco 2 × 2, sem sobreposição, vira o seu maior valor. Imprima o resultado uma linha por vez,
        com os inteiros separados por um espaço.
      </p>
      <p><strong>Exemplo:</strong> com a matriz</p>
      ${codigo(ANTES_DO_POOLING.map((linha) => linha.join(' ')).join('\n'))}
      <p>a saída é</p>
      ${codigo(quatroBlocos.esperado)}
    `,
    setup: 'import numpy as np',
    casos: [
      quatroBlocos,
      { setup: 'M = np.arange(36).reshape(6, 6) % 7' },
      { setup: 'M = np.random.default_rng(5).integers(0, 50, size=(4, 6))' },
      { setup: 'M = np.array([[-3, -1, 2, 0], [-2, -5, 1, 4]])' },
    ],
    tolerancia: null,
    template: py`
      h, w = M.shape
      saida = np.zeros((h // 2, w // 2), dtype=int)

      # Preencha saida com o máximo de cada bloco

      ${IMPRIMIR_SAIDA}
    `,
    dica: 'O bloco (i, j) é M[2 * i:2 * i + 2, 2 * j:2 * j + 2], e .max() dá o seu maior valor. Sem laços: um reshape para (h // 2, 2, w // 2, 2) e o máximo nos eixos 1 e 3.',
    solucao: py`
      h, w = M.shape
      saida = M.reshape(h // 2, 2, w // 2, 2).max(axis=(1, 3))

      ${IMPRIMIR_SAIDA}
    `,
  },
  {
    id: 'dl6-04',
    titulo: 'Inspeção de peças: detector de borda vertical',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> numa linha de produção, uma câmera fotografa chapas claras de metal sobre uma esteira escura.
        Para saber se a chapa está no lugar, o sistema procura as suas bordas verticais. A foto está em <code>img</code>, uma
        matriz de tons de cinza, inteiros de 0 a 255.
      </p>
      <p>
        Aplique o filtro <code>K</code>, que tem 1 0 −1 em todas as linhas, sem padding e com stride 1. Cada lado n da imagem dá
        um lado ⌊(n − 3)/1⌋ + 1 no mapa. É <strong>pixel de borda</strong> o valor do mapa com |valor| ≥ 300. Imprima duas
        linhas:
      </p>
      <ul>
        <li><code>bordas=&lt;N&gt;</code>, com o número de pixels de borda;</li>
        <li>
          <code>colunas=</code>, seguido das colunas do mapa que têm algum pixel de borda: contadas de 0, em ordem crescente, sem
          repetição e separadas por um espaço.
        </li>
      </ul>
      <p>
        Ao ler o resultado, repare: as bordas esquerda e direita da chapa aparecem em colunas diferentes do mapa, com sinais
        opostos. É por isso que se usa o valor absoluto.
      </p>
    `,
    setup: py`
      import numpy as np

      def _chapa(seed, c0, c1, h=8, w=10):
          rng = np.random.default_rng(seed)
          img = rng.integers(15, 30, size=(h, w))
          img[:, c0:c1] = rng.integers(200, 230, size=(h, c1 - c0))
          return img
    `,
    casos: [{ setup: 'img = _chapa(1, 3, 7)' }, { setup: 'img = _chapa(2, 4, 9)' }],
    tolerancia: null,
    template: py`
      ${MAPA_DA_CHAPA}

      # Preencha o mapa, deslizando K sobre img

      ${RELATAR_BORDAS}
    `,
    dica: 'O valor em (i, j) é np.sum(img[i:i + 3, j:j + 3] * K). A máscara np.abs(mapa) >= 300 marca os pixels de borda.',
    solucao: py`
      ${MAPA_DA_CHAPA}

      for i in range(h - 2):
          for j in range(w - 2):
              mapa[i, j] = np.sum(img[i:i + 3, j:j + 3] * K)

      ${RELATAR_BORDAS}
    `,
  },
];
