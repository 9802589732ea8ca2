/*
 * Builds a guided project of eight exercises in which a learner trains small NumPy ReLU networks
 * on two-moon data, changing one training choice at a time. The shared Python prelude supplies the
 * data, the network and the training loop, while each stage adds its statement, model solution,
 * hint and checks. Stages depend on their order: the second creates the data splits and `sgd`, the
 * third adds `momento` and `adam`, and later solutions reuse them. The exported `medidas` repeats
 * many results as rounded literals, separate from those inside the checks, so a change to a seed,
 * a default or a draw order means remeasuring both.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * `treinar` flattens the network into [W, b, W, b, ...] without copying, so an optimiser must
 * alter those arrays in place; `gradientes` builds its list from the output backwards, then
 * reverses it to match. Its first delta, (p − y)/n, is the mean cross-entropy gradient through the
 * sigmoid, and `ativacoes[i] > 0` is the ReLU derivative, skipped at i = 0 because that entry is
 * the input. Clipping z to ±30 keeps `exp` finite; clipping p caps one example's loss near 16.1.
 * `treinar` calls `_perda`, so learner code may rebind `perda`. The slice keeps a short last
 * batch: 600 rows with lote 128 give 4 × 128 + 88.
 */
const SETUP = py`
  import math
  import zlib

  import numpy as np


  ${RNG}


  def luas(n=600, ruido=0.2, semente=0):
      r = _rng('luas', n, ruido, semente)
      y = (np.arange(n) % 2).astype(float)
      t = r.uniform(0, np.pi, n)
      X = np.column_stack([np.cos(t) + y, np.sin(t) * (1 - 2 * y) + 0.5 * y])
      return X + r.normal(0, ruido, (n, 2)), y


  def iniciar(tamanhos, desvio=None, semente=0):
      r = _rng('pesos', tuple(tamanhos), desvio, semente)
      return [[r.normal(0, math.sqrt(2 / a) if desvio is None else desvio, (a, b)), np.zeros(b)]
              for a, b in zip(tamanhos[:-1], tamanhos[1:])]


  def forward(rede, X):
      ativacoes = [X]
      for W, b in rede[:-1]:
          ativacoes.append(np.maximum(0, ativacoes[-1] @ W + b))
      W, b = rede[-1]
      z = np.clip(ativacoes[-1] @ W + b, -30, 30)
      return ativacoes + [1 / (1 + np.exp(-z))]


  def perda(rede, X, y):
      p = np.clip(forward(rede, X)[-1][:, 0], 1e-7, 1 - 1e-7)
      return float(-np.mean(y * np.log(p) + (1 - y) * np.log(1 - p)))


  _perda = perda  # é esta que treinar chama: perda também é um bom nome de variável


  def acuracia(rede, X, y):
      return float(np.mean((forward(rede, X)[-1][:, 0] > 0.5) == y))


  def gradientes(rede, X, y):
      ativacoes = forward(rede, X)
      delta = (ativacoes[-1] - y[:, None]) / len(y)
      grads = []
      for i in reversed(range(len(rede))):
          grads.append([ativacoes[i].T @ delta, delta.sum(axis=0)])
          if i > 0:
              delta = (delta @ rede[i][0].T) * (ativacoes[i] > 0)
      return grads[::-1]


  def treinar(rede, X, y, atualizar, epocas=15, lote=32, Xv=None, yv=None, agenda=None, semente=0):
      r = _rng('embaralha', semente)
      params = [p for camada in rede for p in camada]
      historico = {'treino': [], 'validacao': []}
      for ep in range(epocas):
          fator = 1.0 if agenda is None else agenda(ep)
          ordem = r.permutation(len(X))
          for inicio in range(0, len(X), lote):
              linhas = ordem[inicio:inicio + lote]
              grads = [g for camada in gradientes(rede, X[linhas], y[linhas]) for g in camada]
              atualizar(params, grads, fator)
          historico['treino'].append(_perda(rede, X, y))
          if Xv is not None:
              historico['validacao'].append(_perda(rede, Xv, yv))
      return historico
`;

/** O que o artigo cita deste projeto. Em `sinal`, `expoentes` é o log₁₀ da escala de cada camada. */
export const medidas = {
  sinal: {
    pequeno: {
      final: 9.07e-23,
      expoentes: [
        -1.2, -2.3, -3.4, -4.5, -5.5, -6.6, -7.8, -8.8, -9.9, -11.0, -12.1, -13.2, -14.3, -15.4, -16.5, -17.6,
        -18.7, -19.8, -20.9, -22.0,
      ],
    },
    xavier: {
      final: 0.000556,
      expoentes: [
        -0.2, -0.4, -0.5, -0.7, -0.8, -0.9, -1.1, -1.2, -1.4, -1.6, -1.7, -1.8, -2.0, -2.2, -2.4, -2.6, -2.8,
        -2.9, -3.1, -3.3,
      ],
    },
    he: {
      final: 1.02,
      expoentes: [-0.1, -0.1, -0.1, 0, 0, 0, 0, 0, 0, 0.0, 0, 0, 0, 0, 0, -0.1, 0, -0.1, 0, 0.0],
    },
    grande: {
      final: 10800.0,
      expoentes: [
        0.1, 0.3, 0.6, 0.8, 1.0, 1.3, 1.5, 1.7, 1.8, 2.0, 2.1, 2.3, 2.5, 2.7, 2.9, 3.1, 3.4, 3.5, 3.8, 4.0,
      ],
    },
  },
  normalizado: { pequeno: 0.59, grande: 0.6 },
  simetria: { iguais: 0.858, aleatorios: 0.87 },
  vale: {
    sgd: { lr: 0.019, passos: 358 },
    momento: { lr: 0.003, passos: 130 },
    adam: { lr: 0.3, passos: 142 },
  },
  acuracia: { sgd: 0.888, momento: 0.954, adam: 0.9535 },
  lotes: [
    { lote: 8, lr: 0.1, passos: 1125, acuracia: 0.9635 },
    { lote: 128, lr: 0.1, passos: 75, acuracia: 0.8625 },
    { lote: 128, lr: 0.4, passos: 75, acuracia: 0.8905 },
    { lote: 512, lr: 0.1, passos: 30, acuracia: 0.8595 },
    { lote: 512, lr: 1.6, passos: 30, acuracia: 0.916 },
  ],
  agendas: {
    constante: {
      validacao: 0.16,
      treino: [
        0.284, 0.179, 0.151, 0.111, 0.102, 0.083, 0.097, 0.066, 0.065, 0.07, 0.063, 0.059, 0.066, 0.088,
        0.067, 0.061, 0.058, 0.057, 0.078, 0.071,
      ],
    },
    degraus: {
      validacao: 0.1,
      treino: [
        0.284, 0.179, 0.151, 0.111, 0.102, 0.083, 0.097, 0.072, 0.067, 0.065, 0.064, 0.064, 0.063, 0.063,
        0.063, 0.063, 0.062, 0.062, 0.062, 0.062,
      ],
    },
    cosseno: {
      validacao: 0.11,
      treino: [
        0.284, 0.182, 0.148, 0.109, 0.101, 0.089, 0.082, 0.067, 0.068, 0.076, 0.06, 0.059, 0.058, 0.057,
        0.057, 0.056, 0.056, 0.056, 0.056, 0.056,
      ],
    },
  },
  curvas: {
    ok: {
      treino: [
        0.281, 0.241, 0.218, 0.193, 0.169, 0.144, 0.127, 0.106, 0.091, 0.086, 0.086, 0.073, 0.074, 0.076,
        0.08,
      ],
      validacao: [
        0.313, 0.268, 0.267, 0.233, 0.201, 0.181, 0.169, 0.142, 0.133, 0.135, 0.126, 0.126, 0.112, 0.105,
        0.148,
      ],
    },
    lento: {
      treino: [
        0.614, 0.607, 0.6, 0.594, 0.587, 0.581, 0.574, 0.568, 0.563, 0.557, 0.551, 0.546, 0.541, 0.535, 0.53,
      ],
      validacao: [
        0.612, 0.605, 0.599, 0.592, 0.586, 0.58, 0.574, 0.568, 0.563, 0.557, 0.552, 0.547, 0.542, 0.537,
        0.532,
      ],
    },
    diverge: {
      treino: [0.71, 2.25, 2.11, 1.44, 4.1, 0.93, 2.26, 1.5, 2.07, 2.43, 3.51, 3.54, 1.45, 2.92, 3.03],
      validacao: [0.71, 2.25, 2.11, 1.44, 4.1, 0.93, 2.26, 1.5, 2.07, 2.43, 3.51, 3.54, 1.45, 2.92, 3.03],
    },
    overfitting: {
      treino: [
        0.259, 0.221, 0.221, 0.215, 0.204, 0.188, 0.173, 0.162, 0.157, 0.158, 0.159, 0.159, 0.153, 0.146,
        0.141, 0.139, 0.137, 0.136, 0.134, 0.133, 0.131, 0.129, 0.128, 0.126, 0.124, 0.122, 0.12, 0.119,
        0.118, 0.117, 0.116, 0.115, 0.114, 0.112, 0.112, 0.109, 0.106, 0.108, 0.11, 0.11,
      ],
      validacao: [
        0.345, 0.33, 0.339, 0.358, 0.372, 0.372, 0.37, 0.382, 0.391, 0.398, 0.398, 0.401, 0.395, 0.39, 0.39,
        0.394, 0.401, 0.414, 0.432, 0.45, 0.468, 0.482, 0.495, 0.507, 0.521, 0.534, 0.546, 0.555, 0.565,
        0.573, 0.583, 0.593, 0.605, 0.625, 0.648, 0.66, 0.661, 0.658, 0.656, 0.655,
      ],
    },
  },
};

/** A pilha de camadas das etapas 1 e 7, refeita à parte: o desvio padrão das ativações de cada camada. */
const PILHA = py`
  def _pilha(desvio, d, camadas, largura, normalizar=False):
      r = _rng('sinal', desvio)
      h = r.normal(0, 1, (128, largura))
      escalas = []
      for _ in range(camadas):
          z = h @ r.normal(0, d, (largura, largura))
          if normalizar:
              z = (z - z.mean(axis=0)) / np.sqrt(z.var(axis=0) + 1e-5)
          h = np.maximum(0, z)
          escalas.append(h.std())
      return escalas
`;

/** Onde um otimizador deixa uma matriz e um vetor depois de três passos, o último com a taxa pela metade. */
const TRES_PASSOS = py`
  def _tres_passos(atualizar):
      params = [np.array([[1.0, -2.0]]), np.array([0.5, 3.0])]
      for a, b, fator in [(2.0, -1.0, 1.0), (-1.0, -3.0, 1.0), (4.0, 0.5, 0.5)]:
          atualizar(params, [np.array([[a, b]]), np.array([b + 2, 3 * a])], fator)
      return np.append(params[0], params[1])
`;

/**
 * Checks compare results with fixed numbers or an independent recomputation, so the solutions'
 * draw order and fresh networks matter. Adam and momentum keep memory in a closure, hence a new
 * optimiser per training run. For `sgd(0.1)`, the three-step check takes the first weight through
 * 1 − 0.2 + 0.1 − 0.05 × 4 = 0.7, the last step at half rate. In the valley, curvature 100 scales
 * its component by 1 − 100·lr per SGD step: 0.019 gives −0.9 and shrinks, 0.03 gives −2 and
 * diverges, returning 5000. In `diagnosticar`, rule order decides: a NaN must be caught before the
 * comparisons, which would be false.
 */
export default montarProjeto({
  prefixo: 'ptrn',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A escala do sinal em 20 camadas',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> a mesma rede, com os mesmos dados, pode acertar 96% ou 50%. A diferença está em como
          ela é treinada. Você vai mexer numa escolha de cada vez e medir o efeito: os pesos iniciais, o otimizador, o lote,
          a taxa de aprendizado. Os dados são duas meias-luas encaixadas, uma de cada classe. Já existem <code>np</code>,
          <code>math</code> e:
        </p>
        <ul>
          <li><code>_rng(...)</code>: um gerador de sorteios. Com os mesmos argumentos, ele sorteia os mesmos números;</li>
          <li><code>luas(n, ruido, semente)</code>: devolve os pontos X, de formato (n, 2), e as classes y;</li>
          <li>
            <code>iniciar(tamanhos, desvio=None)</code>: uma rede, que é uma lista de pares <code>[W, b]</code>. Sem
            <code>desvio</code>, usa a inicialização de He. A mesma chamada dá sempre os mesmos pesos;
          </li>
          <li>
            <code>forward(rede, X)</code>, <code>perda(rede, X, y)</code>, <code>acuracia(rede, X, y)</code> e
            <code>gradientes(rede, X, y)</code>, com ReLU nas camadas ocultas e sigmoide na saída;
          </li>
          <li>
            <code>treinar(rede, X, y, atualizar, epocas, lote, Xv, yv, agenda)</code>: o laço de treino. A cada lote, ele
            chama <code>atualizar(params, grads, fator)</code>, o otimizador, que você vai escrever.
          </li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> antes de treinar, veja se o sinal consegue atravessar a rede. Escreva
          <strong><code>escala_do_sinal(desvio, camadas=20, largura=128)</code></strong>:
        </p>
        <ol>
          <li>
            Crie o gerador <code>r = _rng('sinal', desvio)</code>, com o <code>desvio</code> como ele chegou, e sorteie um
            lote de 128 entradas: <code>h = r.normal(0, 1, (128, largura))</code>.
          </li>
          <li>
            Em cada camada, sorteie <code>W = r.normal(0, d, (largura, largura))</code> e troque h pela ReLU de
            <code>h @ W</code>, sem viés. O d é √(2/largura) se <code>desvio</code> for <code>'he'</code>, √(1/largura) se
            for <code>'xavier'</code> e, nos outros casos, o próprio <code>desvio</code>.
          </li>
          <li>Devolva uma lista com um float por camada: o <code>h.std()</code> depois da ReLU.</li>
        </ol>
        <p>
          Crie o dicionário <strong><code>sinal</code></strong>, com as chaves <code>0.01</code>, <code>'xavier'</code>,
          <code>'he'</code> e <code>0.2</code> e, em cada uma, o valor da última camada, sem arredondar.
        </p>
      `,
      esqueleto: py`
        print(luas(4))
      `,
      codigo: py`
        def escala_do_sinal(desvio, camadas=20, largura=128):
            r = _rng('sinal', desvio)
            receitas = {'he': math.sqrt(2 / largura), 'xavier': math.sqrt(1 / largura)}
            d = receitas.get(desvio, desvio)
            h = r.normal(0, 1, (128, largura))
            escalas = []
            for _ in range(camadas):
                W = r.normal(0, d, (largura, largura))
                h = np.maximum(0, h @ W)
                escalas.append(float(h.std()))
            return escalas


        sinal = {desvio: escala_do_sinal(desvio)[-1] for desvio in [0.01, 'xavier', 'he', 0.2]}
        for desvio, escala in sinal.items():
            print(f'{desvio}: {escala:.2e}')
      `,
      dica: 'A ReLU é np.maximum(0, z). Para prever o resultado: cada camada multiplica a variância por largura × d² × ½, e o d de He faz essa conta dar 1.',
      verificacao: py`
        ${PILHA}
        _checar('com desvio 0,01, o sinal some', lambda: sinal[0.01] < 1e-15)
        _checar('com He, chega perto de 1', lambda: 0.3 < sinal['he'] < 3)
        _checar('Xavier, feita para tanh, encolhe com ReLU', lambda: sinal['xavier'] < 0.01)
        _checar('com desvio 0,2, explode', lambda: sinal[0.2] > 1000)
        _checar('escala_do_sinal confere, camada por camada, numa rede de 3 camadas de largura 8, com o gerador criado a partir do desvio como ele chegou',
                lambda: all(np.allclose(escala_do_sinal(desvio, 3, 8), _pilha(desvio, d, 3, 8), rtol=0.01)
                            for desvio, d in [('he', 0.5), ('xavier', 8 ** -0.5), (0.3, 0.3)]))
        _checar('sinal confere: são os valores da vigésima camada',
                lambda: np.allclose([sinal[d] for d in [0.01, 'xavier', 'he', 0.2]],
                                    [9.07e-23, 5.56e-4, 1.024, 1.085e4], rtol=0.02, atol=0))
      `,
    },
    {
      titulo: 'Pesos iguais nunca se separam',
      enunciado: html`
        <p>
          Se o que importa é o tamanho dos pesos, por que sorteá-los? Experimente começar com todos iguais. Crie:
        </p>
        <ul>
          <li>
            <strong><code>X_TR, Y_TR</code></strong>, o treino, com <code>luas(600)</code>, e
            <strong><code>X_VA, Y_VA</code></strong>, a validação, com <code>luas(2000, semente=1)</code>;
          </li>
          <li>
            <strong><code>sgd(lr)</code></strong>: devolve uma função <code>atualizar(params, grads, fator=1.0)</code>, que
            recebe duas listas de arrays e subtrai de cada parâmetro lr × fator × o gradiente dele. Use <code>p -= ...</code>,
            que altera o array da própria rede. <code>p = p - ...</code> cria outro array, e a rede não aprende;
          </li>
          <li>
            <strong><code>distintos(rede)</code></strong>: quantas colunas diferentes tem o W da primeira camada, arredondado
            a 6 casas. Cada coluna é um neurônio;
          </li>
          <li>
            <strong><code>iguais</code></strong>: a rede <code>iniciar([2, 16, 16, 1], desvio=0.0)</code>, com 0,1 somado a
            todos os W. Os vieses ficam em zero;
          </li>
          <li><strong><code>aleatorios</code></strong>: a rede <code>iniciar([2, 16, 16, 1])</code>.</li>
        </ul>
        <p>
          Treine cada uma com <code>treinar(rede, X_TR, Y_TR, sgd(0.1), epocas=10)</code>. Depois crie o dicionário
          <strong><code>simetria</code></strong>: em <code>'iguais'</code> e <code>'aleatorios'</code>, o
          <code>distintos</code> de cada rede; em <code>'acc_iguais'</code> e <code>'acc_aleatorios'</code>, a acurácia na
          validação.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        X_TR, Y_TR = luas(600)
        X_VA, Y_VA = luas(2000, semente=1)


        def sgd(lr):
            def atualizar(params, grads, fator=1.0):
                for p, g in zip(params, grads):
                    p -= lr * fator * g
            return atualizar


        def distintos(rede):
            return np.unique(rede[0][0].round(6), axis=1).shape[1]


        iguais = iniciar([2, 16, 16, 1], desvio=0.0)
        for W, _ in iguais:
            W += 0.1
        aleatorios = iniciar([2, 16, 16, 1])
        for rede in [iguais, aleatorios]:
            treinar(rede, X_TR, Y_TR, sgd(0.1), epocas=10)

        simetria = {
            'iguais': distintos(iguais),
            'aleatorios': distintos(aleatorios),
            'acc_iguais': acuracia(iguais, X_VA, Y_VA),
            'acc_aleatorios': acuracia(aleatorios, X_VA, Y_VA),
        }
        print(simetria)
      `,
      dica: 'Com desvio 0, os pesos saem todos zero; W += 0.1 altera o array da própria rede, como o p -= do otimizador. np.unique(W, axis=1) tira as colunas repetidas.',
      verificacao: py`
        ${TRES_PASSOS}
        _checar('com pesos iguais, os 16 neurônios seguem sendo um só', lambda: simetria['iguais'] == 1)
        _checar('com sorteio, são 16 diferentes', lambda: simetria['aleatorios'] == 16)
        _checar('e a rede simétrica não ganha da aleatória',
                lambda: simetria['acc_aleatorios'] >= simetria['acc_iguais'])
        _checar('sgd confere: altera os próprios arrays e respeita o fator',
                lambda: np.allclose(_tres_passos(sgd(0.1)), [0.7, -1.625, 0.375, 2.1]))
        _checar('distintos confere: conta as colunas diferentes, com 6 casas',
                lambda: distintos([[np.array([[1, 1 + 1e-9, 1, 2], [5, 5, 6, 5]]), np.zeros(4)]]) == 3)
        _checar('simetria confere: são as acurácias das duas redes treinadas, na validação',
                lambda: np.allclose([simetria['acc_iguais'], simetria['acc_aleatorios']], [0.858, 0.870],
                                    rtol=0, atol=0.002))
      `,
    },
    {
      titulo: 'SGD, momento e Adam num vale estreito',
      enunciado: html`
        <p>
          Escreva mais dois otimizadores, no molde do <code>sgd</code>: cada um devolve a sua função
          <code>atualizar(params, grads, fator=1.0)</code>. Agora ela precisa de memória. Cada parâmetro tem o seu v e o seu
          m, que começam em zero e duram de uma chamada para a outra.
        </p>
        <ul>
          <li>
            <strong><code>momento(lr, beta=0.9)</code></strong>: v ← beta·v + g; depois, p ← p − lr·fator·v.
          </li>
          <li>
            <strong><code>adam(lr, b1=0.9, b2=0.999, eps=1e-8)</code></strong>: m ← b1·m + (1 − b1)·g e
            v ← b2·v + (1 − b2)·g²; depois, p ← p − lr·fator·m̂/(√v̂ + eps), com m̂ = m/(1 − b1<sup>t</sup>) e
            v̂ = v/(1 − b2<sup>t</sup>). O t é um só para todos os parâmetros: vale 1 na primeira chamada, 2 na segunda.
          </li>
        </ul>
        <p>
          A pista de corrida é a perda ½·wᵀAw, um vale inclinado com curvatura 1 numa direção e 100 na outra. Escreva
          <strong><code>passos_ate(fabrica, lr, max_passos=5000, tol=1e-6)</code></strong>. Ela cria o otimizador com
          <code>fabrica(lr)</code> e parte de <code>w = np.array([1.0, 1.0])</code>. A cada passo, chama-o com
          <code>[w]</code> e <code>[A @ w]</code> e, em seguida, calcula a perda. Devolve quantos passos deu até a perda ficar
          abaixo de <code>tol</code>. Se a perda passar de 10⁸, deixar de ser finita ou não chegar lá, devolve
          <code>max_passos</code>.
        </p>
        <p>
          Para a disputa ser justa, cada um corre com a sua melhor taxa. Crie o dicionário
          <strong><code>vale</code></strong>, com as chaves <code>'sgd'</code>, <code>'momento'</code> e <code>'adam'</code>.
          Cada valor é <code>{'lr': ..., 'passos': ...}</code>, para a taxa de <code>GRADE</code> que chega em menos passos
          (no empate, a primeira).
        </p>
      `,
      ...continuar(
        py`
          ROT = np.array([[math.cos(0.5), -math.sin(0.5)], [math.sin(0.5), math.cos(0.5)]])
          A = ROT @ np.diag([1.0, 100.0]) @ ROT.T
          GRADE = [0.001, 0.003, 0.01, 0.019, 0.03, 0.1, 0.3]
        `,
        py`
          def momento(lr, beta=0.9):
              v = {}

              def atualizar(params, grads, fator=1.0):
                  for i, (p, g) in enumerate(zip(params, grads)):
                      v[i] = beta * v.get(i, 0) + g
                      p -= lr * fator * v[i]
              return atualizar


          def adam(lr, b1=0.9, b2=0.999, eps=1e-8):
              m, v, t = {}, {}, 0

              def atualizar(params, grads, fator=1.0):
                  nonlocal t
                  t += 1
                  for i, (p, g) in enumerate(zip(params, grads)):
                      m[i] = b1 * m.get(i, 0) + (1 - b1) * g
                      v[i] = b2 * v.get(i, 0) + (1 - b2) * g ** 2
                      m_corrigido = m[i] / (1 - b1 ** t)
                      v_corrigido = v[i] / (1 - b2 ** t)
                      p -= lr * fator * m_corrigido / (np.sqrt(v_corrigido) + eps)
              return atualizar


          def passos_ate(fabrica, lr, max_passos=5000, tol=1e-6):
              atualizar = fabrica(lr)
              w = np.array([1.0, 1.0])
              for passo in range(1, max_passos + 1):
                  atualizar([w], [A @ w])
                  valor = 0.5 * w @ A @ w
                  if not math.isfinite(valor) or valor > 1e8:
                      break
                  if valor < tol:
                      return passo
              return max_passos


          vale = {}
          for nome, fabrica in [('sgd', sgd), ('momento', momento), ('adam', adam)]:
              corridas = [{'lr': lr, 'passos': passos_ate(fabrica, lr)} for lr in GRADE]
              vale[nome] = min(corridas, key=lambda corrida: corrida['passos'])
          print(vale)
        `,
      ),
      dica: 'Os otimizadores recebem listas de arrays. Guarde a memória num dicionário criado fora de atualizar, com a posição na lista como chave: v.get(i, 0). Para somar 1 ao t de fora, declare nonlocal t.',
      verificacao: py`
        ${TRES_PASSOS}
        _checar('o SGD fica preso ao limite 2/100 e leva mais de 300 passos',
                lambda: vale['sgd']['lr'] <= 0.02 and vale['sgd']['passos'] > 300)
        _checar('o momento chega em menos da metade dos passos',
                lambda: vale['momento']['passos'] < vale['sgd']['passos'] / 2)
        _checar('o Adam também', lambda: vale['adam']['passos'] < vale['sgd']['passos'] / 2)
        _checar('momento confere em três passos, com dois parâmetros e um fator de 0,5',
                lambda: np.allclose(_tres_passos(momento(0.1)), [0.484, -1.3595, 0.2895, 1.452], atol=1e-4))
        _checar('adam confere em três passos, com dois parâmetros e um fator de 0,5',
                lambda: np.allclose(_tres_passos(adam(0.1)), [0.84046, -1.77818, 0.37846, 2.84046], atol=1e-4))
        _checar('passos_ate confere: conta a partir de 1 e devolve max_passos quando diverge ou não chega',
                lambda: [passos_ate(sgd, 0.019), passos_ate(sgd, 0.03), passos_ate(sgd, 0.001, 50)] == [358, 5000, 50])
        _checar('vale confere: a melhor taxa de cada um e os passos dela',
                lambda: all(abs(vale[nome]['lr'] - lr) < 1e-9 and abs(vale[nome]['passos'] - passos) <= 2
                            for nome, lr, passos in [('sgd', 0.019, 358), ('momento', 0.003, 130), ('adam', 0.3, 142)]))
      `,
    },
    {
      titulo: 'Os três num treino de verdade',
      enunciado: html`
        <p>
          Do vale para as luas. Treine três redes <code>iniciar([2, 32, 32, 1])</code>, uma nova para cada otimizador:
          <code>sgd(0.1)</code>, <code>momento(0.05)</code> e <code>adam(0.01)</code>. São 15 épocas com lotes de 32, o padrão
          de <code>treinar</code>. Com <code>Xv=X_VA, yv=Y_VA</code>, ele devolve um dicionário de duas listas,
          <code>'treino'</code> e <code>'validacao'</code>, com a perda ao fim de cada época.
        </p>
        <p>
          Crie o dicionário <strong><code>otim</code></strong>, com as chaves <code>'sgd'</code>, <code>'momento'</code> e
          <code>'adam'</code>. Cada valor é outro dicionário:
        </p>
        <ul>
          <li><code>'perda_val'</code>: a última perda de validação;</li>
          <li><code>'acuracia'</code>: a acurácia na validação;</li>
          <li><code>'perda_ep3'</code>: a perda de treino ao fim da terceira época.</li>
        </ul>
        <p>
          O SGD vai ficar para trás. Antes de culpá-lo, repare que o momento, embalado, anda até 10 vezes a sua taxa: 0,05
          vira 0,5. Depois de passar na etapa, experimente <code>sgd(0.5)</code>.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        otim = {}
        for nome, atualizar in [('sgd', sgd(0.1)), ('momento', momento(0.05)), ('adam', adam(0.01))]:
            rede = iniciar([2, 32, 32, 1])
            historico = treinar(rede, X_TR, Y_TR, atualizar, Xv=X_VA, yv=Y_VA)
            otim[nome] = {
                'perda_val': historico['validacao'][-1],
                'acuracia': acuracia(rede, X_VA, Y_VA),
                'perda_ep3': historico['treino'][2],
            }
            print(nome, {medida: round(valor, 3) for medida, valor in otim[nome].items()})
      `,
      dica: "A última perda de validação é historico['validacao'][-1], e a da terceira época, historico['treino'][2]. Chame iniciar dentro do laço: treinar altera a rede.",
      verificacao: py`
        def _confere(medida, valores):
            return np.allclose([otim[nome][medida] for nome in ['sgd', 'momento', 'adam']], valores, rtol=0, atol=0.003)

        _checar('momento e Adam passam de 94% na validação',
                lambda: otim['momento']['acuracia'] > 0.94 and otim['adam']['acuracia'] > 0.94)
        _checar('o SGD puro fica mais de 4 pontos atrás',
                lambda: otim['adam']['acuracia'] - otim['sgd']['acuracia'] > 0.04)
        _checar('perda_val e acuracia conferem: uma rede nova por otimizador, medida na validação',
                lambda: _confere('perda_val', [0.2367, 0.1133, 0.1211]) and _confere('acuracia', [0.888, 0.954, 0.9535]))
        _checar('perda_ep3 confere: é a perda de treino da terceira época',
                lambda: _confere('perda_ep3', [0.2565, 0.2434, 0.2180]))
      `,
    },
    {
      titulo: 'O lote e a taxa',
      enunciado: html`
        <p>
          Um lote maior dá um gradiente mais exato. Então o treino melhora? Treine com <code>sgd</code>, por 15 épocas, uma
          rede <code>iniciar([2, 32, 32, 1])</code> nova para cada combinação de lote B e regra:
        </p>
        <ul>
          <li>regra <code>'fixo'</code>: taxa 0,1, com B = 8, 128 e 512;</li>
          <li>regra <code>'proporcional'</code>: taxa 0,1 × B/32, só com B = 128 e 512.</li>
        </ul>
        <p>
          Crie o dicionário <strong><code>lote_lr</code></strong>. As cinco chaves são tuplas (B, regra), como
          <code>(8, 'fixo')</code>. Cada valor é um dicionário com <code>'passos'</code>, o total de atualizações nas 15
          épocas, e <code>'acuracia'</code>, medida na validação. O treino tem 600 exemplos, e o último lote de cada época
          conta como um passo mesmo incompleto.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        lote_lr = {}
        for B in [8, 128, 512]:
            for regra in ['fixo', 'proporcional']:
                if (B, regra) == (8, 'proporcional'):
                    continue
                lr = 0.1 if regra == 'fixo' else 0.1 * B / 32
                rede = iniciar([2, 32, 32, 1])
                treinar(rede, X_TR, Y_TR, sgd(lr), epocas=15, lote=B)
                lote_lr[(B, regra)] = {
                    'passos': 15 * math.ceil(len(X_TR) / B),
                    'acuracia': acuracia(rede, X_VA, Y_VA),
                }
                print((B, regra), lote_lr[(B, regra)])
      `,
      dica: 'São math.ceil(600 / B) passos por época. A regra proporcional compensa parte dos passos perdidos: um gradiente com menos ruído aguenta um passo maior.',
      verificacao: py`
        _casos = [(8, 'fixo'), (128, 'fixo'), (128, 'proporcional'), (512, 'fixo'), (512, 'proporcional')]
        _checar('o lote 512 dá só 30 passos em 15 épocas', lambda: lote_lr[(512, 'fixo')]['passos'] == 30)
        _checar('com lr fixo, o lote 512 perde mais de 8 pontos para o lote 8',
                lambda: lote_lr[(8, 'fixo')]['acuracia'] - lote_lr[(512, 'fixo')]['acuracia'] > 0.08)
        _checar('aumentar o lr com o lote recupera parte',
                lambda: lote_lr[(512, 'proporcional')]['acuracia'] > lote_lr[(512, 'fixo')]['acuracia'] + 0.03)
        _checar('lote_lr confere: os passos e a acurácia na validação das cinco combinações',
                lambda: [lote_lr[caso]['passos'] for caso in _casos] == [1125, 75, 75, 30, 30]
                and np.allclose([lote_lr[caso]['acuracia'] for caso in _casos],
                                [0.9635, 0.8625, 0.8905, 0.8595, 0.916], rtol=0, atol=0.003))
      `,
    },
    {
      titulo: 'A agenda da taxa',
      enunciado: html`
        <p>
          Para o Adam, 0,05 é uma taxa alta demais para ficar até o fim: a perda desce depressa e depois não para quieta. Uma
          agenda é uma função que recebe a época <code>ep</code>, contada a partir de 0, e devolve o fator que multiplica a
          taxa. Escreva:
        </p>
        <ul>
          <li>
            <strong><code>cosseno(epocas)</code></strong>: <em>devolve</em> a agenda ep → ½·(1 + cos(π·ep/epocas));
          </li>
          <li>
            <strong><code>degraus(ep)</code></strong>: já é uma agenda, que multiplica o fator por 0,1 a cada 7 épocas. Ele
            vale 1 de 0 a 6, 0,1 de 7 a 13 e 0,01 de 14 a 20.
          </li>
        </ul>
        <p>
          Faça três treinos de 20 épocas, com validação, cada um com uma rede <code>iniciar([2, 32, 32, 1])</code> nova e um
          <code>adam(0.05)</code> novo. Crie o dicionário <strong><code>agendas</code></strong>, com as chaves
          <code>'constante'</code> (<code>agenda=None</code>), <code>'degraus'</code> e <code>'cosseno'</code>
          (<code>agenda=cosseno(20)</code>). Cada valor é outro dicionário:
        </p>
        <ul>
          <li><code>'treino_final'</code>: a última perda de treino;</li>
          <li>
            <code>'oscilacao'</code>: o <code>np.std</code> das cinco diferenças entre as seis últimas perdas de treino;
          </li>
          <li><code>'val_final'</code>: a última perda de validação.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def cosseno(epocas):
            return lambda ep: 0.5 * (1 + math.cos(math.pi * ep / epocas))


        def degraus(ep):
            return 0.1 ** (ep // 7)


        agendas = {}
        for nome, agenda in [('constante', None), ('degraus', degraus), ('cosseno', cosseno(20))]:
            historico = treinar(iniciar([2, 32, 32, 1]), X_TR, Y_TR, adam(0.05), epocas=20,
                                Xv=X_VA, yv=Y_VA, agenda=agenda)
            agendas[nome] = {
                'treino_final': historico['treino'][-1],
                'oscilacao': float(np.std(np.diff(historico['treino'][-6:]))),
                'val_final': historico['validacao'][-1],
            }
            print(nome, {medida: round(valor, 4) for medida, valor in agendas[nome].items()})
      `,
      dica: 'treinar consulta a agenda no começo de cada época e passa o resultado ao otimizador, como fator: a agenda não precisa saber a taxa. np.diff dá as diferenças entre vizinhos.',
      verificacao: py`
        def _confere(medida, valores, margem):
            return np.allclose([agendas[nome][medida] for nome in ['constante', 'degraus', 'cosseno']], valores,
                               rtol=0, atol=margem)

        _checar('com a taxa constante, a perda segue oscilando no fim',
                lambda: agendas['constante']['oscilacao'] > 10 * agendas['cosseno']['oscilacao'])
        _checar('as agendas terminam com validação melhor',
                lambda: max(agendas['cosseno']['val_final'], agendas['degraus']['val_final'])
                < agendas['constante']['val_final'])
        _checar('cosseno e degraus conferem',
                lambda: np.allclose([cosseno(12)(ep) for ep in [0, 4, 6, 12]], [1, 0.75, 0.5, 0])
                and np.allclose([degraus(ep) for ep in [0, 6, 7, 13, 14, 19]], [1, 1, 0.1, 0.1, 0.01, 0.01]))
        _checar('treino_final e val_final conferem: rede e Adam novos em cada treino',
                lambda: _confere('treino_final', [0.0708, 0.0622, 0.0555], 0.002)
                and _confere('val_final', [0.1609, 0.1014, 0.1064], 0.003))
        _checar('oscilacao confere', lambda: _confere('oscilacao', [0.0101, 0.0, 0.0001], 0.0005))
      `,
    },
    {
      titulo: 'A normalização de lote conserta a escala',
      enunciado: html`
        <p>
          Na etapa 1, o desvio 0,01 apagou o sinal e o 0,2 o fez explodir. Refaça os dois, agora com normalização de lote.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>normalizar_lote(z, eps=1e-5)</code></strong>: de cada coluna de z, subtrai a média dela e divide
            por √(variância dela + eps). A variância é a do <code>np.var</code>, que divide pelo número de linhas. Não há γ
            nem β;
          </li>
          <li>
            <strong><code>escala_com_bn(desvio, bn, camadas=20, largura=128)</code></strong>: faz os mesmos sorteios de
            <code>escala_do_sinal</code>, na mesma ordem, para um <code>desvio</code> numérico. Se <code>bn</code> for
            verdadeiro, normaliza <code>h @ W</code> antes da ReLU. Devolve um só float, o desvio padrão das ativações da
            última camada;
          </li>
          <li>
            <strong><code>bn</code></strong>: um dicionário com o resultado, sem arredondar, para as chaves
            <code>(0.01, False)</code>, <code>(0.01, True)</code>, <code>(0.2, False)</code> e <code>(0.2, True)</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def normalizar_lote(z, eps=1e-5):
            return (z - z.mean(axis=0)) / np.sqrt(z.var(axis=0) + eps)


        def escala_com_bn(desvio, bn, camadas=20, largura=128):
            r = _rng('sinal', desvio)
            h = r.normal(0, 1, (128, largura))
            for _ in range(camadas):
                z = h @ r.normal(0, desvio, (largura, largura))
                h = np.maximum(0, normalizar_lote(z) if bn else z)
            return float(h.std())


        bn = {(desvio, normalizar): escala_com_bn(desvio, normalizar)
              for desvio in [0.01, 0.2] for normalizar in [False, True]}
        for caso, escala in bn.items():
            print(f'{caso}: {escala:.2e}')
      `,
      dica: 'Cada coluna é um neurônio: use axis=0. Normalizado, z tem média 0 e desvio 1; depois da ReLU, o desvio fica perto de √(½ − 1/(2π)) ≈ 0,58, seja qual for a escala dos pesos.',
      verificacao: py`
        ${PILHA}
        _checar('sem normalização, uma escala some e a outra explode',
                lambda: bn[(0.01, False)] < 1e-15 and bn[(0.2, False)] > 1000)
        _checar('com normalização, as duas ficam perto de 0,58',
                lambda: abs(bn[(0.01, True)] - 0.58) < 0.05 and abs(bn[(0.2, True)] - 0.58) < 0.05)
        _checar('normalizar_lote confere: coluna por coluna, com o eps dentro da raiz',
                lambda: np.allclose(normalizar_lote(np.array([[1, 10, 0], [3, 10, 0.002]])),
                                    [[-1, 0, -0.3015], [1, 0, 0.3015]], atol=1e-3))
        _checar('escala_com_bn confere numa rede de 3 camadas de largura 8',
                lambda: all(np.isclose(escala_com_bn(0.3, com, 3, 8), _pilha(0.3, 0.3, 3, 8, com)[-1], rtol=0.005)
                            for com in [False, True]))
        _checar('bn confere: são os sorteios da etapa 1',
                lambda: np.allclose([bn[(d, com)] for d in [0.01, 0.2] for com in [False, True]],
                                    [9.07e-23, 0.586, 1.085e4, 0.597], rtol=0.02, atol=0))
      `,
    },
    {
      titulo: 'Ler as curvas de loss',
      enunciado: html`
        <p>
          Um treino que deu errado não avisa por quê, mas as curvas de perda dão a pista. Escreva
          <strong><code>diagnosticar(h)</code></strong>, que recebe o histórico devolvido por <code>treinar</code> e responde
          com o primeiro veredito que valer:
        </p>
        <ol>
          <li>
            <code>'diverge'</code>: alguma perda de treino não é finita, ou a última é maior que a primeira;
          </li>
          <li><code>'lento'</code>: a última perda de treino é maior que 0,8 × a primeira;</li>
          <li>
            <code>'overfitting'</code>: a última perda de validação é maior que 1,2 × a menor, e a menor (no empate, a
            primeira) não está nas três últimas épocas;
          </li>
          <li><code>'ok'</code>: nenhum dos anteriores.</li>
        </ol>
        <p>
          O dicionário <code>casos</code> traz quatro treinos, cada um com o nome do que deve acontecer com ele. Rode cada um
          uma vez, com lotes de 32 e com os 500 primeiros exemplos de <code>X_VA</code> e <code>Y_VA</code> como validação.
          Crie dois dicionários, com as chaves de <code>casos</code>: <strong><code>curvas</code></strong>, com o histórico, e
          <strong><code>diagnostico</code></strong>, com o veredito.
        </p>
        <p>
          Depois olhe o fim de <code>curvas['ok']['validacao']</code>. Sem a ressalva das três últimas épocas, um único
          solavanco passaria por overfitting.
        </p>
      `,
      ...continuar(
        py`
          import warnings

          X_POUCO, Y_POUCO = luas(40, ruido=0.3, semente=5)
          casos = {  # rede, X, y, otimizador, épocas
              'ok': (iniciar([2, 32, 32, 1]), X_TR, Y_TR, adam(0.01), 15),
              'lento': (iniciar([2, 32, 32, 1]), X_TR, Y_TR, sgd(0.0005), 15),
              'diverge': (iniciar([2, 32, 32, 1]), X_TR, Y_TR, sgd(20.0), 15),
              'overfitting': (iniciar([2, 64, 64, 1]), X_POUCO, Y_POUCO, adam(0.01), 40),
          }
        `,
        py`
          def diagnosticar(h):
              tr, va = h['treino'], h['validacao']
              if not np.isfinite(tr).all() or tr[-1] > tr[0]:
                  return 'diverge'
              if tr[-1] > 0.8 * tr[0]:
                  return 'lento'
              if va[-1] > 1.2 * min(va) and np.argmin(va) < len(va) - 3:
                  return 'overfitting'
              return 'ok'


          curvas, diagnostico = {}, {}
          with warnings.catch_warnings():
              warnings.simplefilter('ignore')
              for nome, (rede, X, y, atualizar, epocas) in casos.items():
                  curvas[nome] = treinar(rede, X, y, atualizar, epocas, Xv=X_VA[:500], yv=Y_VA[:500])
                  diagnostico[nome] = diagnosticar(curvas[nome])
          print(diagnostico)
        `,
      ),
      dica: "np.isfinite acha NaN e infinito, e np.argmin dá a posição da menor perda. Com taxa 20, o numpy pode avisar de overflow: treine dentro de with warnings.catch_warnings(), depois de warnings.simplefilter('ignore').",
      verificacao: py`
        _desce = [1.0, 0.8, 0.6, 0.5, 0.4, 0.3]
        _historicos = [
            ([1.0, 0.8, float('nan'), 0.5, 0.4, 0.3], _desce, 'diverge'),
            ([1.0, 0.8, float('inf'), 0.5, 0.4, 0.3], _desce, 'diverge'),
            ([1.0, 0.8, 0.6, 0.5, 0.9, 1.1], [1.0, 0.5, 0.6, 0.7, 0.8, 0.9], 'diverge'),
            ([1.0, 0.97, 0.94, 0.91, 0.88, 0.85], [1.0, 0.5, 0.6, 0.7, 0.8, 0.9], 'lento'),
            ([1.0, 0.95, 0.9, 0.85, 0.8, 0.75], _desce, 'ok'),
            (_desce, [1.0, 0.8, 0.5, 0.55, 0.6, 0.63], 'overfitting'),
            (_desce, [1.0, 0.5, 0.6, 0.5, 0.6, 0.7], 'overfitting'),
            (_desce, [1.0, 0.8, 0.5, 0.52, 0.55, 0.58], 'ok'),
            (_desce, [1.0, 0.8, 0.6, 0.5, 0.6, 0.7], 'ok'),
        ]
        _checar('cada caso recebe o diagnóstico certo',
                lambda: diagnostico == {nome: nome for nome in ['ok', 'lento', 'diverge', 'overfitting']})
        _checar('no overfitting, o treino desce enquanto a validação sobe',
                lambda: curvas['overfitting']['treino'][-1] < curvas['overfitting']['treino'][0]
                and curvas['overfitting']['validacao'][-1] > curvas['overfitting']['validacao'][0])
        _checar('diagnosticar confere em outros históricos: com NaN, com infinito e perto dos limites das regras',
                lambda: all(diagnosticar({'treino': list(tr), 'validacao': list(va)}) == veredito
                            for tr, va, veredito in _historicos))
        _checar('curvas confere: um treino por caso, validado nos 500 primeiros exemplos',
                lambda: len(curvas['diverge']['validacao']) == 15
                and np.allclose([curvas[nome]['validacao'][-1] for nome in ['ok', 'lento', 'overfitting']],
                                [0.148, 0.532, 0.655], rtol=0, atol=0.005))
      `,
    },
  ],
});
