/*
 * Builds the attention lesson's exercise list, pairing each statement with its test cases, a
 * starting template, a hint and a full solution. The two Q/K/V exercises assemble their Python
 * from shared fragments that must run in order: the setup creates np and the arrays, ESCORES
 * leaves S, and PESOS_E_SAIDA turns S and V into printed rows. Objects that carry an expected
 * output serve both as the example in the statement and as the first case, so the two stay equal.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * With pos 1 and d 4, pair 0 has angle 1 / 10000^0 = 1, giving 0.8415 and 0.5403. Pair 1 has angle
 * 1 / 10000^(2/4) = 0.01, giving 0.0100 and 0.99995, which rounds to 1.0000.
 */
const posicaoUm = { stdin: '1 4\n', esperado: '0.8415 0.5403 0.0100 1.0000\n' };
/**
 * Each head gets 512 / 8 = 64 dimensions. Four projections of 512 × 512 weights plus 512 biases
 * make 4 × 262656 = 1050624, or 4 × 262144 = 1048576 without the biases. The head count changes
 * only the first line.
 */
const oitoCabecas = { stdin: '512 8\n', esperado: 'd_k: 64\nparametros: 1050624\nsem vies: 1048576\n' };

/**
 * These are the same numbers as Q, K and V in dados.ts, written again as Python. Change both
 * together, along with the expected outputs below, or the exercise stops matching the worked
 * example in the figures. The text uses np, so the import in the exercise's own setup has to come
 * before it.
 */
const TRES_TOKENS = py`
  Q = np.array([[1.0, 0.0], [0.0, 2.0], [1.0, 1.0]])
  K = np.array([[1.0, 0.0], [0.0, 1.0], [1.0, 1.0]])
  V = np.array([[1.0, 0.0], [0.0, 1.0], [2.0, 2.0]])
`;

/**
 * Three rows of weights, then three rows of output. For the first token the scores are [1, 0, 1] /
 * √2; less the maximum, their exponentials are 1, 0.4931 and 1, and dividing by 2.4931 gives
 * 0.4011, 0.1978 and 0.4011. Its output is 0.4011 × [1, 0] + 0.1978 × [0, 1] + 0.4011 × [2, 2] =
 * [1.2033, 1.0000].
 */
const semMascara = {
  setup: TRES_TOKENS,
  esperado:
    '0.4011 0.1978 0.4011\n0.1084 0.4458 0.4458\n0.2483 0.2483 0.5035\n1.2033 1.0000\n1.0000 1.3374\n1.2552 1.2552\n',
};

/**
 * The first token sees only itself, so its weight is 1 and its output is its own V. The second
 * keeps the scores 0 and 1.4142, whose exponentials after subtracting the maximum are 0.2431 and
 * 1, hence 0.1956 and 0.8044. The last row equals the unmasked one because nothing lies after it.
 */
const comMascara = {
  setup: TRES_TOKENS,
  esperado:
    '1.0000 0.0000 0.0000\n0.1956 0.8044 0.0000\n0.2483 0.2483 0.5035\n1.0000 0.0000\n0.1956 0.8044\n1.2552 1.2552\n',
};

/**
 * The fixed seed gives the same arrays on each run, and Q, K and V must be drawn in this order
 * because each draw advances the generator. Keys have 3 columns and values 2, unlike the 4 or 5
 * tokens used below, so code that confuses the axes or keeps the example's √2 does not pass by
 * luck.
 */
const sorteados = (tokens: number, semente: number) => ({
  setup: py`
    rng = np.random.default_rng(${semente})
    Q = rng.standard_normal((${tokens}, 3))
    K = rng.standard_normal((${tokens}, 3))
    V = rng.standard_normal((${tokens}, 2))
  `,
});

/**
 * Row i of S holds the scores of query i against each key, so S is n × n. The divisor uses the
 * number of columns of Q, not of tokens. The division also yields a new float array, which lets
 * the causal solution write -inf into S without touching Q or K.
 */
const ESCORES = py`
  d = Q.shape[1]
  S = Q @ K.T / np.sqrt(d)
`;

/**
 * Subtracting the row maximum makes the largest exponential 1, so nothing overflows and the row
 * sum is never zero while the row has a finite maximum. A score of 2000 / √2 ≈ 1414 would overflow
 * np.exp by itself. Masked entries become exp(-inf) = 0. Keeping the reduced axis matters: on a
 * square S, a plain vector of n maxima would broadcast across columns and give wrong weights
 * without an error.
 */
const PESOS_E_SAIDA = py`
  e = np.exp(S - S.max(axis=1, keepdims=True))
  pesos = e / e.sum(axis=1, keepdims=True)
  saida = pesos @ V

  for matriz in (pesos, saida):
      for linha in matriz:
          print(' '.join(f'{v:.4f}' for v in linha))
`;

/**
 * Cases without an expected output carry only their input. Some probe edges: position 0 gives
 * sines of 0 and cosines of 1, and the scores of 2000 need the maximum subtracted. The last case
 * of the search exercise also ties the first and third articles at weight 0.5, where np.argmax
 * returns the first. Exercises that print labels beside the numbers have a null tolerancia; the
 * purely numeric ones use 0.0001, one unit of the last printed decimal.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dl8-01',
    titulo: 'Codificação posicional senoidal',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem uma linha com dois inteiros: a posição <code>pos</code> de um token e a dimensão <code>d</code>, que é
        par. Calcule o vetor que marca essa posição. Para cada par i = 0, 1, …, d/2 − 1, entram o seno e depois o cosseno do
        ângulo pos ÷ 10000<sup>2i/d</sup>, em radianos.
      </p>
      <p>Imprima os d valores numa linha, com 4 casas decimais, separados por um espaço.</p>
      ${exemplo(posicaoUm)}
      <p>O último valor é cos(0,01) = 0,99995, que sai arredondado como 1.0000.</p>
    `,
    setup: '',
    casos: [posicaoUm, { stdin: '3 6\n' }, { stdin: '0 4\n' }],
    tolerancia: 0.0001,
    template: py`
      import math

      pos, d = map(int, input().split())

      valores = []
      # Para cada par de dimensões, acrescente o seno e o cosseno

      print(' '.join(f'{v:.4f}' for v in valores))
    `,
    dica: 'Percorra i em range(d // 2). Calcule o ângulo do par i (a potência se escreve **) e acrescente à lista o seno e o cosseno dele, nessa ordem.',
    solucao: py`
      import math

      pos, d = map(int, input().split())

      valores = []
      for i in range(d // 2):
          angulo = pos / 10000 ** (2 * i / d)
          valores += [math.sin(angulo), math.cos(angulo)]

      print(' '.join(f'{v:.4f}' for v in valores))
    `,
  },
  {
    id: 'dl8-02',
    titulo: 'Parâmetros da atenção multi-cabeça',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem uma linha com dois inteiros: a dimensão <code>d</code> do modelo e o número <code>h</code> de cabeças,
        que divide d. A camada tem quatro projeções (Wq, Wk, Wv e W<sub>O</sub>), cada uma de d entradas e d saídas, com um
        viés por saída.
      </p>
      <p>
        Imprima três linhas, com inteiros e com os rótulos do exemplo, sem acento: a dimensão de cada cabeça, o total de
        parâmetros e o total sem os vieses.
      </p>
      ${exemplo(oitoCabecas)}
    `,
    setup: '',
    casos: [oitoCabecas, { stdin: '64 4\n' }, { stdin: '768 12\n' }],
    tolerancia: null,
    template: py`
      d, h = map(int, input().split())

      # Calcule e imprima as três linhas
    `,
    dica: 'São quatro matrizes d × d, com d vieses cada uma. O número de cabeças só entra em d_k; use // para a divisão dar um inteiro.',
    solucao: py`
      d, h = map(int, input().split())

      print(f'd_k: {d // h}')
      print(f'parametros: {4 * (d * d + d)}')
      print(f'sem vies: {4 * d * d}')
    `,
  },
  {
    id: 'dl8-03',
    titulo: 'Atenção Q/K/V completa',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>np</code> e os arrays <code>Q</code> e <code>K</code>, de formato (n, d), e <code>V</code>, de formato
        (n, dv). Calcule softmax(Q × Kᵀ ÷ √d) × V. A softmax é feita linha por linha. Antes da exponencial, subtraia de cada
        linha o maior valor dela: os pesos não mudam, e a conta não estoura.
      </p>
      <p>
        Imprima as n linhas da matriz de pesos e, em seguida, as n linhas da saída, com 4 casas decimais e um espaço entre os
        valores. O primeiro caso é o exemplo resolvido do artigo:
      </p>
      ${codigo(semMascara.esperado)}
    `,
    setup: 'import numpy as np',
    casos: [
      semMascara,
      sorteados(4, 5),
      {
        setup: py`
          Q = np.array([[2000.0, 0.0], [0.0, 1.0]])
          K = V = np.array([[1.0, 0.0], [0.0, 1.0]])
        `,
      },
    ],
    tolerancia: 0.0001,
    template: py`
      ${ESCORES}

      # Aplique a softmax a cada linha, multiplique por V e imprima
    `,
    dica: "Calcule a exponencial de S menos o máximo da linha e divida pela soma da linha, sempre com axis=1 e keepdims=True. Para imprimir uma linha: ' '.join(f'{v:.4f}' for v in linha).",
    solucao: py`
      ${ESCORES}

      ${PESOS_E_SAIDA}
    `,
  },
  {
    id: 'dl8-04',
    titulo: 'Máscara causal',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Agora o modelo é um decoder: o token i só pode olhar os tokens de 0 a i. Já existem <code>np</code> e os arrays
        <code>Q</code> e <code>K</code>, de formato (n, d), e <code>V</code>, de formato (n, dv).
      </p>
      <ol>
        <li>Calcule os escores S = Q × Kᵀ ÷ √d.</li>
        <li>
          Troque por <code>-np.inf</code> os que ficam acima da diagonal. <code>np.triu</code>, com <code>k=1</code>, ajuda a
          marcá-los.
        </li>
        <li>Aplique a softmax a cada linha e multiplique os pesos por V.</li>
      </ol>
      <p>
        Imprima as n linhas dos pesos e, em seguida, as n linhas da saída, com 4 casas decimais e um espaço entre os valores.
        No primeiro caso, sai:
      </p>
      ${codigo(comMascara.esperado)}
    `,
    setup: 'import numpy as np',
    casos: [comMascara, sorteados(5, 8)],
    tolerancia: 0.0001,
    template: py`
      ${ESCORES}

      # Esconda o futuro, aplique a softmax a cada linha, multiplique por V e imprima
    `,
    dica: 'Monte uma máscara booleana, True só acima da diagonal, e ponha −inf onde ela for True. A softmax é a mesma de antes: a exponencial de −inf é 0, e a diagonal garante um valor finito em cada linha. Um escore 0 não serviria, porque e⁰ = 1.',
    solucao: py`
      ${ESCORES}

      futuro = np.triu(np.ones(S.shape, dtype=bool), k=1)
      S[futuro] = -np.inf

      ${PESOS_E_SAIDA}
    `,
  },
  {
    id: 'dl8-05',
    titulo: 'Busca semântica com atenção',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A central de ajuda de um banco quer achar, para a pergunta de um cliente, o artigo mais relevante do manual. A
        pergunta e os artigos já viraram embeddings, vetores de 3 números que resumem o assunto. A atenção faz a busca: a
        pergunta é a consulta, e os artigos são as chaves e também os valores.
      </p>
      <p>
        Já existem <code>np</code>, a lista <code>titulos</code>, o array <code>D</code>, de formato (n, d), com um artigo por
        linha, e o vetor <code>q</code>, de tamanho d. Calcule os escores D × q ÷ √d, os pesos (a softmax dos escores, com o
        máximo subtraído) e o vetor de contexto, pesos × D.
      </p>
      <p>
        Imprima uma linha por artigo, na ordem de <code>titulos</code>, com o título e o peso. Depois, o título de maior peso
        (no empate, o primeiro) e o contexto. Todos os números levam 4 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('Trocar a senha: 0.6405\nEncerrar a conta: 0.3595\nmais relevante: Trocar a senha\ncontexto: 0.6405 0.3595 0.0000')}
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          titulos = ['Segunda via do boleto', 'Limite do cartao', 'Cadastro de chave Pix', 'Abrir chamado no suporte']
          D = np.array([[0.9, 0.1, 0.0], [0.2, 0.8, 0.1], [0.8, 0.0, 0.3], [0.0, 0.1, 0.9]])
          q = np.array([1.0, 0.0, 0.2])
        `,
      },
      {
        setup: py`
          titulos = ['Fatura do cartao', 'Seguro de vida', 'Emprestimo consignado']
          D = np.array([[0.1, 0.9, 0.2], [0.7, 0.1, 0.1], [0.3, 0.3, 0.8]])
          q = np.array([0.0, 1.0, 0.5])
        `,
      },
      {
        setup: py`
          titulos = ['Bloquear o cartao', 'Mudar o endereco', 'Pedir outro cartao']
          D = np.array([[1.0, 0.0, 0.0], [0.0, 1.0, 0.0], [1.0, 0.0, 0.0]])
          q = np.array([2000.0, 0.0, 1.0])
        `,
      },
    ],
    tolerancia: null,
    template: py`
      d = D.shape[1]
      escores = D @ q / np.sqrt(d)

      # Calcule os pesos e o contexto, e imprima
    `,
    dica: 'Há uma consulta só, então a softmax é a de um vetor: np.exp(escores - escores.max()), dividido pela soma. np.argmax dá o índice do maior peso, e o contexto é pesos @ D.',
    solucao: py`
      d = D.shape[1]
      escores = D @ q / np.sqrt(d)

      e = np.exp(escores - escores.max())
      pesos = e / e.sum()
      contexto = pesos @ D

      for titulo, peso in zip(titulos, pesos):
          print(f'{titulo}: {peso:.4f}')
      print(f'mais relevante: {titulos[np.argmax(pesos)]}')
      print('contexto:', ' '.join(f'{v:.4f}' for v in contexto))
    `,
  },
];
