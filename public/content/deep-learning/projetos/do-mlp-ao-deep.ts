/*
 * Builds a guided numpy project on neural networks in eight stages, from counting parameters to
 * comparing a small network with boosted trees on a table. A block of Python helpers is passed
 * once as the shared setup, and the stages call its functions to create data, train and measure.
 * Each stage joins the task text, a starting snippet, a worked solution, a hint and a list of
 * checks. The measured results live in one exported object, and several checks have those numbers
 * written into their Python, so a change to the helpers, seeds or training settings can put both
 * out of step. Later stages reuse functions and data made by earlier ones.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * The gradients start from (p - y) / n because, for a sigmoid output with mean cross-entropy, that
 * is the derivative with respect to the last z. They are gathered from last layer to first, so the
 * list is reversed before returning to match the network's order. In treinar, parametros holds the
 * same arrays as rede, and the in-place -= is what updates the network; plain assignment would
 * leave rede at its starting weights. Clipping the output z to ±30 keeps that exponential finite.
 * The network stores no activation, so callers must pass the same name to training and measuring.
 */
const SETUP = py`
  import zlib
  import math
  import numpy as np

  ${RNG}

  def dados(nome, n=1000, ruido=0.1, semente=0):
      """Duas classes no plano: 'blobs', 'circulos' ou 'espirais'."""
      r = _rng('dados', nome, n, ruido, semente)
      y = (np.arange(n) % 2).astype(float)
      if nome == 'blobs':
          X = r.normal(size=(n, 2)) + np.where(y == 1, 1.5, -1.5)[:, None]
      elif nome == 'circulos':
          angulo = r.uniform(0, 2 * np.pi, n)
          raio = np.where(y == 1, 1.0, 2.0) + r.normal(0, 2 * ruido, n)
          X = np.c_[raio * np.cos(angulo), raio * np.sin(angulo)]
      else:
          t = r.uniform(0.25, 1, n) * 4 * np.pi
          X = np.c_[t * np.cos(t + np.pi * y), t * np.sin(t + np.pi * y)] / 3
          X = X + r.normal(0, ruido, (n, 2))
      return X, y

  # Cada ativação é um par: a função de z e a derivada, dados z e a saída a.
  _ATIV = {
      'relu': (lambda z: np.maximum(z, 0), lambda z, a: (z > 0).astype(float)),
      'sigmoide': (lambda z: 1 / (1 + np.exp(-z)), lambda z, a: a * (1 - a)),
      'tanh': (np.tanh, lambda z, a: 1 - a ** 2),
      'linear': (lambda z: z, lambda z, a: np.ones_like(z)),
      'leaky': (lambda z: np.where(z > 0, z, 0.01 * z), lambda z, a: np.where(z > 0, 1.0, 0.01)),
  }

  def iniciar(tamanhos, ativacao='relu', semente=0):
      """Uma rede é uma lista de pares [W, b], com W de formato (entradas, saídas)."""
      r = _rng('pesos', tuple(tamanhos), ativacao, semente)
      ganho = 2.0 if ativacao in ('relu', 'leaky') else 1.0
      return [[r.normal(0, math.sqrt(ganho / a), (a, b)), np.zeros(b)]
              for a, b in zip(tamanhos, tamanhos[1:])]

  def propagar(rede, X, ativacao='relu'):
      """O z de cada camada e as ativações, que começam pelo próprio X."""
      zs, ativacoes = [], [X]
      for i, (W, b) in enumerate(rede):
          z = ativacoes[-1] @ W + b
          zs.append(z)
          if i < len(rede) - 1:
              ativacoes.append(_ATIV[ativacao][0](z))
          else:
              ativacoes.append(1 / (1 + np.exp(-np.clip(z, -30, 30))))
      return zs, ativacoes

  def gradientes(rede, X, y, ativacao='relu'):
      """O par (gW, gb) de cada camada, para a entropia cruzada média."""
      zs, ativacoes = propagar(rede, X, ativacao)
      delta = (ativacoes[-1] - y[:, None]) / len(X)
      pares = []
      for i in reversed(range(len(rede))):
          pares.append((ativacoes[i].T @ delta, delta.sum(axis=0)))
          if i > 0:
              delta = (delta @ rede[i][0].T) * _ATIV[ativacao][1](zs[i - 1], ativacoes[i])
      return pares[::-1]

  def _prever(rede, X, ativacao='relu'):
      return propagar(rede, X, ativacao)[1][-1][:, 0]

  def perda(rede, X, y, ativacao='relu'):
      p = np.clip(_prever(rede, X, ativacao), 1e-7, 1 - 1e-7)
      return float(-np.mean(y * np.log(p) + (1 - y) * np.log(1 - p)))

  def treinar(tamanhos, X, y, ativacao='relu', epocas=300, lr=0.01, semente=0):
      """Adam, com todos os exemplos em cada passo."""
      rede = iniciar(tamanhos, ativacao, semente)
      parametros = [p for camada in rede for p in camada]
      m = [np.zeros_like(p) for p in parametros]
      v = [np.zeros_like(p) for p in parametros]
      for t in range(1, epocas + 1):
          grads = [g for par in gradientes(rede, X, y, ativacao) for g in par]
          for i, g in enumerate(grads):
              m[i] = 0.9 * m[i] + 0.1 * g
              v[i] = 0.999 * v[i] + 0.001 * g ** 2
              parametros[i] -= lr * (m[i] / (1 - 0.9 ** t)) / (np.sqrt(v[i] / (1 - 0.999 ** t)) + 1e-8)
      return rede

  def acuracia(rede, X, y, ativacao='relu'):
      return float(np.mean((_prever(rede, X, ativacao) > 0.5) == y))
`;

/** O que as etapas medem e o artigo cita. As acurácias são as do teste, salvo quando o nome diz treino. */
export const medidas = {
  colapso: { difRelu: 21, acuracia: 0.507 },
  largura: { 2: 0.71325, 3: 0.86075, 4: 0.983, 8: 0.989 },
  forma: { larga: [0.6955, 0.886, 0.749], profunda: [0.9455, 0.84, 0.991] },
  /** Da primeira camada à última, com três algarismos significativos. */
  normas: {
    sigmoide: [1.83e-9, 8.96e-7, 4.4e-6, 2.18e-5, 8.36e-5, 0.000377, 0.00157, 0.00874, 0.0341, 0.124, 0.496],
    tanh: [0.00762, 0.0387, 0.0429, 0.0538, 0.0332, 0.0297, 0.0256, 0.0231, 0.0293, 0.0291, 0.0349],
    relu: [0.192, 0.92, 1.32, 1.31, 1.4, 1.88, 2.66, 2.29, 3.95, 4.05, 4.01],
  },
  reluMorta: {
    taxaBaixa: { mortos: 0.0625, acuracia: 0.991 },
    taxaAlta: { mortos: 0.421875, acuracia: 0.9855 },
  },
  credito: {
    maioria: 0.644,
    logistica: 0.69075,
    mlp: 0.71425,
    mlpTreino: 0.817,
    boosting: 0.78,
    boostingTreino: 1,
  },
} as const;

/**
 * These numbers are the centres of tolerance bands in the checks, so they hold only for the exact
 * seeds, epochs and rates used by the solutions. For example, difRelu 21 accepts values within
 * 0.1. With 32 + 32 hidden neurons, 0.0625 is 4 dead out of 64 and 0.421875 is 27 out of 64; one
 * neuron is 1/64, about 0.0156, so a tolerance of 0.01 catches a miscount by one. For normas, the
 * checks use the first layer divided by the last: sigmoide gives 1.83e-9 / 0.496, about 3.7e-9,
 * which is why that comparison sets atol=0, since numpy's default of 1e-8 would swamp it.
 */
const { colapso, largura, forma, normas, reluMorta, credito } = medidas;

/**
 * Joins numbers into text that is also a valid Python list, so [0.6955, 0.886, 0.749] arrives in
 * the check with the same digits, and a tiny ratio printed as 3.69e-9 still parses as a float. An
 * empty array gives []. Values must be finite, because NaN and Infinity are not Python names.
 * Order matters, as the checks compare by position: Object.values returns the integer keys of
 * largura in ascending order, 2, 3, 4, 8, and the keys of normas in the order written, sigmoide,
 * tanh, relu, which the Python side repeats. The readonly parameter type lets the "as const"
 * tuples be passed.
 */
const emPython = (valores: readonly number[]) => `[${valores.join(', ')}]`;

/**
 * Stage order is part of the contract: densa and n_parametros come from the first stage and return
 * in the second and fourth, while the circle data from the second serves the third, fifth and
 * seventh, so renaming or overwriting those names breaks later stages. The expected counts can be
 * worked by hand: 784·128+128, 128·64+64 and 64·10+10 give 100480 + 8256 + 650 = 109386
 * parameters, or 0.4173 MB at 4 bytes each. The two spiral networks must cost the same for a fair
 * contest: 132 + 45 = 177 for the wide one, 24 + 72 + 72 + 9 = 177 for the deep one.
 */
export default montarProjeto({
  prefixo: 'pmlp',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Camadas e parâmetros',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> o que muda quando uma rede fica profunda? Você vai montar MLPs em numpy e medir: o
          tamanho, o papel da ativação, a largura, a profundidade e três defeitos que aparecem no caminho. No fim, a rede
          enfrenta o boosting. O treino já vem pronto, e as medidas são suas. Estas funções já existem:
        </p>
        <ul>
          <li>
            <code>dados(nome, n, ruido, semente)</code>: X e y de duas classes no plano. O nome é <code>'blobs'</code>,
            <code>'circulos'</code> ou <code>'espirais'</code>.
          </li>
          <li>
            <code>iniciar(tamanhos, ativacao, semente)</code>: uma rede com pesos sorteados. É uma lista com um par (W, b) por
            camada, e W tem formato (entradas, saídas).
          </li>
          <li>
            <code>propagar(rede, X, ativacao)</code> e <code>gradientes(rede, X, y, ativacao)</code>: o forward, da entrada à
            previsão, e o backward, que volta calculando os gradientes.
          </li>
          <li>
            <code>treinar(tamanhos, X, y, ativacao, epocas, lr, semente)</code>: devolve a rede treinada, com sigmoide na
            saída. Usa o otimizador Adam, com todos os exemplos em cada passo; <code>lr</code> é a taxa de aprendizado.
          </li>
          <li><code>acuracia(rede, X, y, ativacao)</code>: a fração de acertos.</li>
        </ul>
        <p>Se você não disser outra coisa, a ativação é <code>'relu'</code> e a semente é 0.</p>
        <p>
          <strong>Esta etapa:</strong> escreva a conta de uma camada e descubra quanto pesa uma rede que lê dígitos de 28 × 28
          pixels. Crie:
        </p>
        <ul>
          <li><strong><code>densa(x, W, b)</code></strong>: devolve x·W + b, com o produto de matrizes;</li>
          <li>
            <strong><code>n_parametros(tamanhos)</code></strong>: o total de pesos e vieses de uma rede, dada a lista dos
            tamanhos das camadas, da entrada à saída;
          </li>
          <li>
            <strong><code>MNIST</code></strong>, a lista <code>[784, 128, 64, 10]</code>, e
            <strong><code>params_mnist</code></strong>, o número de parâmetros dessa rede;
          </li>
          <li>
            <strong><code>mb_float32</code></strong>: a memória deles, com 4 bytes por parâmetro e, aqui, 1 MB = 1024² bytes;
          </li>
          <li>
            <strong><code>saida</code></strong>: um lote de 32 imagens zeradas, <code>np.zeros((32, 784))</code>, depois de
            passar pelas camadas de <code>iniciar(MNIST)</code>. Use só <code>densa</code>, sem ativação;
          </li>
          <li><strong><code>largo</code></strong>: o número de parâmetros de 784 → 4096 → 4096 → 10.</li>
        </ul>
      `,
      esqueleto: py`
        print(dados('circulos', n=4))
      `,
      codigo: py`
        def densa(x, W, b):
            return x @ W + b

        def n_parametros(tamanhos):
            return sum(a * b + b for a, b in zip(tamanhos, tamanhos[1:]))

        MNIST = [784, 128, 64, 10]
        params_mnist = n_parametros(MNIST)
        mb_float32 = params_mnist * 4 / 1024 ** 2

        rede = iniciar(MNIST)
        saida = np.zeros((32, 784))
        for W, b in rede:
            saida = densa(saida, W, b)

        largo = n_parametros([784, 4096, 4096, 10])
        print(params_mnist, round(mb_float32, 3), saida.shape, largo)
      `,
      dica: 'Cada camada tem entradas × saídas pesos, mais um viés por saída. zip(tamanhos, tamanhos[1:]) dá os pares de tamanhos vizinhos.',
      verificacao: py`
        _checar('784 → 128 → 64 → 10 tem 109.386 parâmetros', lambda: params_mnist == 109386)
        _checar('em float32, menos de meio MB', lambda: 0.40 < mb_float32 < 0.45)
        _checar('o lote sai com 32 linhas e 10 colunas', lambda: np.shape(saida) == (32, 10))
        _checar('duas camadas de 4.096 passam de 20 milhões', lambda: largo > 20_000_000)
        _checar('densa confere num exemplo com viés',
                lambda: np.allclose(densa(np.array([[1., 2.]]), np.array([[1., -1.], [2., 1.]]),
                                          np.array([10., 20.])), [[15, 21]]))
        _checar('n_parametros confere na rede 3 → 4 → 2 → 1', lambda: n_parametros([3, 4, 2, 1]) == 29)
        _checar('mb_float32 confere, com 1 MB = 1024² bytes', lambda: abs(mb_float32 - 0.4173) < 0.003)
        _checar('largo confere', lambda: largo == 20_037_642)
      `,
    },
    {
      titulo: 'Sem ativação, as camadas colapsam',
      enunciado: html`
        <p>
          Duas camadas sem ativação fazem a conta (x·W₁ + b₁)·W₂ + b₂. Abra os parênteses e sobra uma camada só. Confira com
          números.
        </p>
        <p>
          Crie o gerador <code>r = _rng('colapso')</code> e sorteie com <code>r.normal(size=…)</code>, nesta ordem:
          <strong><code>W1</code></strong> (5, 8), <strong><code>b1</code></strong> (8 valores),
          <strong><code>W2</code></strong> (8, 3), <strong><code>b2</code></strong> (3 valores) e
          <strong><code>x</code></strong> (100, 5). Depois crie:
        </p>
        <ul>
          <li>
            <strong><code>W</code></strong> e <strong><code>b</code></strong>: a camada única, W = W₁·W₂ e b = b₁·W₂ + b₂;
          </li>
          <li>
            <strong><code>dif_linear</code></strong>: a maior diferença, em valor absoluto, entre a saída das duas camadas em
            sequência e a da camada única;
          </li>
          <li><strong><code>dif_relu</code></strong>: a mesma medida, agora com uma ReLU entre as duas camadas.</li>
        </ul>
        <p>E se a rede linear for treinada? Experimente em dois círculos, um dentro do outro:</p>
        <ul>
          <li>
            <strong><code>X_CIRC</code></strong>, <strong><code>Y_CIRC</code></strong>: o treino,
            <code>dados('circulos', n=400)</code>;
          </li>
          <li>
            <strong><code>X_CIRC_T</code></strong>, <strong><code>Y_CIRC_T</code></strong>: o teste,
            <code>dados('circulos', n=2000, semente=1)</code>;
          </li>
          <li>
            <strong><code>acc_linear_profunda</code></strong>: a acurácia no teste da rede <code>[2, 16, 16, 1]</code>,
            treinada com <code>ativacao='linear'</code>, <code>epocas=300</code> e <code>lr=0.03</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        r = _rng('colapso')
        W1, b1 = r.normal(size=(5, 8)), r.normal(size=8)
        W2, b2 = r.normal(size=(8, 3)), r.normal(size=3)
        x = r.normal(size=(100, 5))

        W, b = W1 @ W2, b1 @ W2 + b2
        z1, uma_camada = densa(x, W1, b1), densa(x, W, b)
        dif_linear = float(np.abs(densa(z1, W2, b2) - uma_camada).max())
        dif_relu = float(np.abs(densa(np.maximum(z1, 0), W2, b2) - uma_camada).max())

        X_CIRC, Y_CIRC = dados('circulos', n=400)
        X_CIRC_T, Y_CIRC_T = dados('circulos', n=2000, semente=1)
        linear = treinar([2, 16, 16, 1], X_CIRC, Y_CIRC, ativacao='linear', epocas=300, lr=0.03)
        acc_linear_profunda = acuracia(linear, X_CIRC_T, Y_CIRC_T, ativacao='linear')
        print(dif_linear, round(dif_relu, 2), acc_linear_profunda)
      `,
      dica: "A rede não guarda a ativação com que foi treinada: passe ativacao='linear' também para acuracia.",
      verificacao: py`
        _checar('as duas camadas lineares são a mesma conta que uma', lambda: dif_linear < 1e-9)
        _checar('com ReLU no meio, não são', lambda: dif_relu > 1)
        _checar('duas camadas ocultas lineares não separam os círculos', lambda: acc_linear_profunda < 0.6)
        _checar('W e b conferem: são as duas camadas fundidas',
                lambda: np.allclose(W, W1 @ W2) and np.allclose(b, b1 @ W2 + b2))
        _checar('dif_relu confere, com os sorteios na ordem pedida', lambda: abs(dif_relu - ${colapso.difRelu}) < 0.1)
        _checar('acc_linear_profunda confere: no teste, com a ativação linear',
                lambda: abs(acc_linear_profunda - ${colapso.acuracia}) < 0.004)
      `,
    },
    {
      titulo: 'Quantos neurônios para uma curva',
      enunciado: html`
        <p>
          Com ReLU, a fronteira é feita de pedaços retos, e cada neurônio oculto traz uma dobra. Antes de rodar, dê um palpite:
          quantos neurônios bastam para cercar o círculo de dentro?
        </p>
        <p>
          Para k = 2, 3, 4 e 8, treine a rede <code>[2, k, 1]</code> nos círculos de treino, com ReLU, <code>epocas=300</code> e
          <code>lr=0.03</code>. Treine duas vezes, com as sementes 0 e 1. Crie <strong><code>largura</code></strong>, um
          dicionário que leva cada k (um inteiro) à média das duas acurácias no teste.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        largura = {}
        for k in (2, 3, 4, 8):
            redes = [treinar([2, k, 1], X_CIRC, Y_CIRC, epocas=300, lr=0.03, semente=s) for s in (0, 1)]
            largura[k] = float(np.mean([acuracia(rede, X_CIRC_T, Y_CIRC_T) for rede in redes]))
        print({k: round(acc, 3) for k, acc in largura.items()})
      `,
      dica: 'Uma região fechada em volta do círculo de dentro precisa de pelo menos três lados. No código, são dois laços: um em k e outro na semente.',
      verificacao: py`
        _checar('com 2 neurônios, não fecha a região', lambda: largura[2] < 0.8)
        _checar('com 4, passa de 95%', lambda: largura[4] > 0.95)
        _checar('e mais neurônios não pioram', lambda: largura[8] >= largura[4] - 0.01)
        _checar('largura confere: a média das duas sementes, no teste',
                lambda: np.allclose([largura[_k] for _k in (2, 3, 4, 8)],
                                    ${emPython(Object.values(largura))}, atol=0.01))
      `,
    },
    {
      titulo: 'Profundidade contra largura',
      enunciado: html`
        <p>
          Você tem um orçamento fixo de parâmetros. É melhor gastá-lo numa camada larga ou em três estreitas? Os círculos são
          fáceis demais para decidir, então o problema agora são duas espirais entrelaçadas. Crie:
        </p>
        <ul>
          <li>
            <strong><code>X_ESP</code></strong>, <strong><code>Y_ESP</code></strong>: o treino,
            <code>dados('espirais', n=600, ruido=0.08)</code>;
          </li>
          <li>
            <strong><code>X_ESP_T</code></strong>, <strong><code>Y_ESP_T</code></strong>: o teste,
            <code>dados('espirais', n=2000, ruido=0.08, semente=1)</code>;
          </li>
          <li>
            <strong><code>ARQ</code></strong>: as duas arquiteturas,
            <code>{'larga': [2, 44, 1], 'profunda': [2, 8, 8, 8, 1]}</code>;
          </li>
          <li><strong><code>orcamento</code></strong>: um dicionário que leva cada nome ao número de parâmetros;</li>
          <li>
            <strong><code>forma</code></strong>: um dicionário que leva cada nome à lista das três acurácias no teste, com as
            sementes 0, 1 e 2, nesta ordem. Treine com ReLU, <code>epocas=300</code> e <code>lr=0.03</code>.
          </li>
        </ul>
        <p>Olhe as sementes uma a uma. Quem rodasse só a semente 1 chegaria à mesma conclusão que você?</p>
        <p>
          E a taxa 0,03 é justa com as duas? Depois de passar na etapa, treine a larga com <code>lr=0.1</code>, e só então decida
          que forma é melhor.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        X_ESP, Y_ESP = dados('espirais', n=600, ruido=0.08)
        X_ESP_T, Y_ESP_T = dados('espirais', n=2000, ruido=0.08, semente=1)

        ARQ = {'larga': [2, 44, 1], 'profunda': [2, 8, 8, 8, 1]}
        orcamento = {nome: n_parametros(tamanhos) for nome, tamanhos in ARQ.items()}
        forma = {}
        for nome, tamanhos in ARQ.items():
            redes = [treinar(tamanhos, X_ESP, Y_ESP, epocas=300, lr=0.03, semente=s) for s in range(3)]
            forma[nome] = [acuracia(rede, X_ESP_T, Y_ESP_T) for rede in redes]
        print(orcamento)
        print({nome: [round(acc, 3) for acc in accs] for nome, accs in forma.items()})
      `,
      dica: 'Guarde as espirais nos quatro nomes pedidos, sem apagar os círculos, que voltam na etapa 5. n_parametros, da etapa 1, dá o orçamento.',
      verificacao: py`
        _checar('as duas têm 177 parâmetros', lambda: orcamento == {'larga': 177, 'profunda': 177})
        _checar('a profunda acerta em média mais de 10 pontos a mais',
                lambda: np.mean(forma['profunda']) - np.mean(forma['larga']) > 0.10)
        _checar('e passa de 90% em média', lambda: np.mean(forma['profunda']) > 0.9)
        _checar('forma confere: uma acurácia por semente, no teste',
                lambda: np.allclose(forma['larga'], ${emPython(forma.larga)}, rtol=0, atol=0.007)
                and np.allclose(forma['profunda'], ${emPython(forma.profunda)}, rtol=0, atol=0.007))
      `,
    },
    {
      titulo: 'O gradiente que some',
      enunciado: html`
        <p>
          E se as camadas forem dez? O gradiente nasce na saída e volta camada por camada. Meça quanto dele chega
          à primeira, antes de qualquer treino. <code>gradientes(rede, X, y, ativacao)</code> devolve uma lista com um par
          (gW, gb) por camada, da primeira à última: o gradiente dos pesos e o dos vieses. Crie:
        </p>
        <ul>
          <li>
            <strong><code>FUNDA</code></strong>: <code>[2] + [32] * 10 + [1]</code>. São 10 camadas ocultas e 11 matrizes de
            pesos;
          </li>
          <li>
            <strong><code>normas(ativacao)</code></strong>: inicia a rede com <code>iniciar(FUNDA, ativacao)</code> e calcula
            os gradientes dela nos círculos de treino, com essa mesma ativação. Devolve uma lista com a norma do gradiente dos
            pesos de cada camada, da primeira à última. A norma é a raiz da soma dos quadrados, <code>np.linalg.norm</code>;
          </li>
          <li>
            <strong><code>razao</code></strong>: um dicionário que leva <code>'sigmoide'</code>, <code>'tanh'</code> e
            <code>'relu'</code> à norma da primeira camada dividida pela da última, sem arredondar.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        FUNDA = [2] + [32] * 10 + [1]

        def normas(ativacao):
            pares = gradientes(iniciar(FUNDA, ativacao), X_CIRC, Y_CIRC, ativacao)
            return [float(np.linalg.norm(gW)) for gW, gb in pares]

        razao = {}
        for ativacao in ('sigmoide', 'tanh', 'relu'):
            por_camada = normas(ativacao)
            razao[ativacao] = por_camada[0] / por_camada[-1]
            print(f'{ativacao}: {razao[ativacao]:.2e}')
      `,
      dica: 'De cada par (gW, gb) que gradientes devolve, tire a norma só de gW. Passe a mesma ativação para iniciar e para gradientes.',
      verificacao: py`
        _checar('com sigmoide, a 1ª camada recebe menos de um milionésimo', lambda: razao['sigmoide'] < 1e-6)
        _checar('com ReLU, mais de mil vezes mais que com sigmoide',
                lambda: razao['relu'] > 1000 * razao['sigmoide'])
        _checar('a tanh, centrada no zero, fica bem melhor que a sigmoide',
                lambda: razao['tanh'] > 1000 * razao['sigmoide'])
        _checar("normas('tanh') confere, camada a camada",
                lambda: np.allclose(normas('tanh'), ${emPython(normas.tanh)}, rtol=0.02))
        _checar('razao confere nas três ativações',
                lambda: np.allclose([razao['sigmoide'], razao['tanh'], razao['relu']],
                                    ${emPython(Object.values(normas).map((n) => n[0] / n[10]))}, rtol=0.02, atol=0))
      `,
    },
    {
      titulo: 'A softmax que não estoura',
      enunciado: html`
        <p>
          A softmax transforma os escores z da última camada, os logits, em probabilidades. A fórmula está certa no papel e
          falha no computador. Escreva três funções, em que <code>z</code> é um array de uma dimensão:
        </p>
        <ul>
          <li><strong><code>softmax_ingenua(z)</code></strong>: e<sup>z</sup> dividido pela soma dos e<sup>z</sup>;</li>
          <li><strong><code>softmax(z)</code></strong>: a mesma conta, depois de subtrair de todos o maior z;</li>
          <li>
            <strong><code>entropia_cruzada(z, classe)</code></strong>: −log da probabilidade da classe. Não passe pela
            probabilidade, que pode virar zero. Use o <em>log-sum-exp</em>: com m igual ao maior z, a perda é
            m + log Σ e<sup>z − m</sup> − z[classe].
          </li>
        </ul>
        <p>Com <code>z = np.array([1000.0, 1001.0, 1002.0])</code>, crie:</p>
        <ul>
          <li>
            <strong><code>ingenua</code></strong>: o resultado da ingênua. O numpy vai avisar do estouro; para calar o aviso,
            importe <code>warnings</code> e faça a conta num bloco <code>with warnings.catch_warnings():</code> cuja primeira
            linha é <code>warnings.simplefilter('ignore')</code>;
          </li>
          <li><strong><code>estavel</code></strong>: o resultado de <code>softmax</code>, sem arredondar;</li>
          <li>
            <strong><code>igual_pequeno</code></strong>: se <code>estavel</code> é igual à softmax de (0, 1, 2), segundo
            <code>np.allclose</code>;
          </li>
          <li><strong><code>ce</code></strong>: a entropia cruzada da classe 0, sem arredondar.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        import warnings

        def softmax_ingenua(z):
            return np.exp(z) / np.exp(z).sum()

        def softmax(z):
            e = np.exp(z - z.max())
            return e / e.sum()

        def entropia_cruzada(z, classe):
            m = z.max()
            return float(m + np.log(np.exp(z - m).sum()) - z[classe])

        z = np.array([1000.0, 1001.0, 1002.0])
        with warnings.catch_warnings():
            warnings.simplefilter('ignore')
            ingenua = softmax_ingenua(z)
        estavel = softmax(z)
        igual_pequeno = bool(np.allclose(softmax(np.array([0.0, 1.0, 2.0])), estavel))
        ce = entropia_cruzada(z, 0)
        print(ingenua, estavel.round(4), igual_pequeno, round(ce, 4))
      `,
      dica: 'Somar a mesma constante a todos os z não muda a softmax. Subtraindo z.max(), o maior expoente vira 0, e nenhuma exponencial passa de 1.',
      verificacao: py`
        _checar('a ingênua vira nan', lambda: np.isnan(ingenua).all())
        _checar('a estável dá probabilidades que somam 1',
                lambda: abs(np.sum(estavel) - 1) < 1e-12 and estavel[2] > 0.66)
        _checar('e é a mesma de (0, 1, 2)', lambda: igual_pequeno == True)
        _checar('a entropia cruzada sai finita: log(1 + e + e²) − 0',
                lambda: abs(ce - np.log(1 + np.e + np.e ** 2)) < 1e-9)
        _checar('softmax_ingenua confere com logits pequenos',
                lambda: np.allclose(softmax_ingenua(np.log([1., 3.])), [0.25, 0.75]))
        _checar('softmax confere com os logits (−1000, 2000, 2000)',
                lambda: np.allclose(softmax(np.array([-1000., 2000., 2000.])), [0, 0.5, 0.5]))
        _checar('entropia_cruzada confere mesmo quando a probabilidade da classe vira zero',
                lambda: abs(entropia_cruzada(np.array([1000., 0.]), 1) - 1000) < 1e-6)
      `,
    },
    {
      titulo: 'Neurônios ReLU mortos',
      enunciado: html`
        <p>
          Um neurônio ReLU está morto quando o z dele é menor ou igual a zero em todos os exemplos. Ele só devolve 0, e o
          gradiente dos seus pesos também é 0. Passos grandes demais matam neurônios. Conte quantos. Crie:
        </p>
        <ul>
          <li>
            <strong><code>mortos(rede, X, ativacao='relu')</code></strong>: a fração dos neurônios ocultos, de 0 a 1, com
            z ≤ 0 em todas as linhas de X. Junte os neurônios de todas as camadas ocultas numa conta só, e deixe de fora a
            saída. <code>propagar(rede, X, ativacao)</code> devolve duas listas; a primeira tem o z de cada camada, com formato
            (exemplos, neurônios);
          </li>
          <li>
            <strong><code>relu_morta</code></strong>: um dicionário com as chaves <code>0.003</code> e <code>0.3</code>, duas
            taxas de aprendizado. Com cada uma, treine <code>[2, 32, 32, 1]</code> nos círculos de treino, por 150 épocas, e
            guarde <code>{'mortos': …, 'acuracia': …}</code>. Os mortos se contam no treino; a acurácia se mede no teste.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def mortos(rede, X, ativacao='relu'):
            zs, _ = propagar(rede, X, ativacao)
            ocultos = np.hstack(zs[:-1])
            return float((ocultos <= 0).all(axis=0).mean())

        relu_morta = {}
        for lr in (0.003, 0.3):
            r = treinar([2, 32, 32, 1], X_CIRC, Y_CIRC, epocas=150, lr=lr)
            relu_morta[lr] = {'mortos': mortos(r, X_CIRC), 'acuracia': acuracia(r, X_CIRC_T, Y_CIRC_T)}
        print(relu_morta)
      `,
      dica: 'propagar devolve o z de todas as camadas, e o último é o da saída. Uma coluna que é ≤ 0 em todas as linhas é um neurônio que nunca ativou: (z <= 0).all(axis=0).',
      verificacao: py`
        # Dos 5 neurônios ocultos, morrem 1 na primeira camada e 1 na segunda; a saída também é sempre negativa.
        _rede = [[np.array([[1., 0., -1.], [0., 1., -1.]]), np.zeros(3)],
                 [np.array([[1., 0.], [-1., 0.], [0., 0.]]), np.zeros(2)],
                 [np.ones((2, 1)), np.array([-9.])]]
        _checar('com lr pequeno, menos de 10% morrem', lambda: relu_morta[0.003]['mortos'] < 0.10)
        _checar('com lr alto, mais de 30% morrem', lambda: relu_morta[0.3]['mortos'] > 0.30)
        _checar('e a acurácia quase não mostra: o estrago é capacidade jogada fora',
                lambda: relu_morta[0.3]['acuracia'] > 0.95)
        _checar('mortos confere numa rede 2 → 3 → 2 → 1 feita à mão',
                lambda: abs(mortos(_rede, np.array([[2., 1.], [1., 2.], [-1., 3.]])) - 0.4) < 1e-6)
        _checar('relu_morta confere: os mortos no treino, a acurácia no teste',
                lambda: np.allclose([relu_morta[_lr]['mortos'] for _lr in (0.003, 0.3)],
                                    [${reluMorta.taxaBaixa.mortos}, ${reluMorta.taxaAlta.mortos}], rtol=0, atol=0.01)
                and np.allclose([relu_morta[_lr]['acuracia'] for _lr in (0.003, 0.3)],
                                [${reluMorta.taxaBaixa.acuracia}, ${reluMorta.taxaAlta.acuracia}], atol=0.008))
      `,
    },
    {
      titulo: 'MLP ou boosting em dados tabulares',
      enunciado: html`
        <p>
          Por fim, uma tabela: quem vai deixar de pagar um empréstimo? O gerador <code>tabular</code> já está no editor. Das 10
          colunas, 5 decidem o risco, por regras em degraus, e 5 são puro ruído. Crie:
        </p>
        <ul>
          <li>
            <strong><code>X_TAB</code></strong>, <strong><code>Y_TAB</code></strong>: o treino, <code>tabular(1000, 0)</code>;
          </li>
          <li>
            <strong><code>X_TAB_T</code></strong>, <strong><code>Y_TAB_T</code></strong>: o teste,
            <code>tabular(4000, 1)</code>;
          </li>
          <li>
            <strong><code>MU</code></strong> e <strong><code>SD</code></strong>: a média e o desvio padrão de cada coluna do
            treino (o <code>std</code> do numpy, que divide por n);
          </li>
          <li>
            <strong><code>Z</code></strong> e <strong><code>Z_T</code></strong>: o treino e o teste, padronizados com eles;
          </li>
          <li>
            <strong><code>mlp</code></strong>: a rede <code>[10, 16, 1]</code> treinada em <code>Z</code>, com
            <code>epocas=150</code> e <code>lr=0.02</code>.
          </li>
        </ul>
        <p>Junte cinco acurácias no dicionário <strong><code>tab</code></strong>:</p>
        <ul>
          <li><code>'maioria'</code>: no teste, a de quem responde sempre a classe mais comum dele;</li>
          <li>
            <code>'logistica'</code>: no teste, a de <code>LogisticRegression(max_iter=1000)</code> ajustada em <code>Z</code>;
          </li>
          <li><code>'mlp'</code> e <code>'mlp_treino'</code>: a da rede no teste e no treino;</li>
          <li>
            <code>'boosting'</code>: no teste, a de <code>HistGradientBoostingClassifier(random_state=0)</code> ajustado em
            <code>X_TAB</code>. Árvores não precisam de padronização.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import HistGradientBoostingClassifier

          def tabular(n, semente):
              r = _rng('tab', n, semente)
              renda = r.lognormal(1, 0.8, n)
              idade = r.randint(18, 80, n)
              uso_do_limite = r.uniform(0, 1, n)
              atrasos = r.poisson(1, n)
              regiao = r.randint(0, 5, n)
              X = np.c_[renda, idade, uso_do_limite, atrasos, regiao, r.normal(size=(n, 5))]
              z = (-1 + 1.5 * (renda < 1.5) + 1.2 * (uso_do_limite > 0.8) + 0.8 * (atrasos >= 2)
                   - 0.9 * ((idade > 30) & (idade < 55)) + 0.7 * (regiao == 3))
              y = (r.uniform(0, 1, n) < 1 / (1 + np.exp(-2 * z))).astype(float)
              return X, y
        `,
        py`
          from sklearn.linear_model import LogisticRegression

          X_TAB, Y_TAB = tabular(1000, 0)
          X_TAB_T, Y_TAB_T = tabular(4000, 1)
          MU, SD = X_TAB.mean(axis=0), X_TAB.std(axis=0)
          Z, Z_T = (X_TAB - MU) / SD, (X_TAB_T - MU) / SD

          mlp = treinar([10, 16, 1], Z, Y_TAB, epocas=150, lr=0.02)
          logistica = LogisticRegression(max_iter=1000).fit(Z, Y_TAB)
          boosting = HistGradientBoostingClassifier(random_state=0).fit(X_TAB, Y_TAB)
          tab = {
              'maioria': float(max(Y_TAB_T.mean(), 1 - Y_TAB_T.mean())),
              'logistica': float(logistica.score(Z_T, Y_TAB_T)),
              'mlp': acuracia(mlp, Z_T, Y_TAB_T),
              'mlp_treino': acuracia(mlp, Z, Y_TAB),
              'boosting': float(boosting.score(X_TAB_T, Y_TAB_T)),
          }
          print({nome: round(acc, 3) for nome, acc in tab.items()})
        `,
      ),
      dica: 'Espere o boosting na frente: árvores cortam em degraus, que é a forma das regras, e o MLP monta cada degrau com ReLUs e decora o ruído das 1.000 linhas. LogisticRegression vem de sklearn.linear_model.',
      verificacao: py`
        _checar('o boosting ganha do MLP por mais de 4 pontos', lambda: tab['boosting'] - tab['mlp'] > 0.04)
        _checar('o MLP decora: acerta 8 pontos a mais no treino que no teste',
                lambda: tab['mlp_treino'] - tab['mlp'] > 0.08)
        _checar('todos ganham da maioria',
                lambda: min(tab['logistica'], tab['mlp'], tab['boosting']) > tab['maioria'])
        _checar('Z_T confere: o teste padronizado com a média e o desvio do treino',
                lambda: np.allclose(Z_T, (X_TAB_T - X_TAB.mean(axis=0)) / X_TAB.std(axis=0), rtol=1e-3))
        _checar('a maioria e a logística conferem, no teste',
                lambda: np.allclose([tab['maioria'], tab['logistica']],
                                    [${credito.maioria}, ${credito.logistica}], atol=0.004))
        _checar('o MLP e o boosting conferem',
                lambda: np.allclose([tab['mlp'], tab['mlp_treino'], tab['boosting']],
                                    [${credito.mlp}, ${credito.mlpTreino}, ${credito.boosting}], atol=0.015))
      `,
    },
  ],
});
