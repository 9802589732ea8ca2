/*
 * Builds an eight-stage Python exercise on regularisation: a network is made to memorise flipped
 * labels, then each technique is measured against it. SETUP supplies the data generator, network
 * and training loop that the stages call. The stages run in order and share Python globals: each
 * training stage adds networks to MODELOS, later checks compare them with the first stage's base,
 * and the last stage ranks all ten. DESCREVE is spliced into the checks of training stages to
 * re-measure a stored network against its summary. The figures in medidas are literals, so
 * changing a seed, the initialisation or the training loop leaves them stale.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { codigo, html, py } from '../../texto';

/**
 * In luas, the flip draw comes last, so changing troca leaves the points alone. ativacoes[i] is
 * the output of layer i - 1, hence mascaras[i - 1] in the backward pass; the output layer gets no
 * mask. The underscored aliases keep training and checks working when an exercise rebinds perda or
 * norma. Updates use -= because rede must change in place. Epochs start at 1, since at 0 the bias
 * correction would divide by zero. Biases never decay; with lr 0.02 and wd 10, adamw scales
 * weights by 0.8 per step. ao_fim runs only when Xv is given.
 */
const SETUP = py`
  import copy
  import math
  import zlib

  import numpy as np

  ${RNG}

  def luas(n=600, ruido=0.25, semente=0, troca=0.0):
      """Duas meias-luas encaixadas. Cada rótulo é trocado com probabilidade troca; os pontos não mudam."""
      r = _rng('luas', n, ruido, semente)
      y = (np.arange(n) % 2).astype(float)
      t = r.uniform(0, math.pi, n)
      X = np.column_stack([np.cos(t) + y, np.sin(t) * (1 - 2 * y) + 0.5 * y]) + r.normal(0, ruido, (n, 2))
      return X, np.where(r.uniform(size=n) < troca, 1 - y, y)

  def iniciar(tamanhos, semente=0):
      """Uma rede nova, com a inicialização de He: uma lista de pares [W, b]."""
      r = _rng('pesos', tuple(tamanhos), semente)
      return [[r.normal(0, math.sqrt(2 / a), (a, b)), np.zeros(b)] for a, b in zip(tamanhos, tamanhos[1:])]

  def forward(rede, X, mascaras=None):
      """As ativações de cada camada, de X até a coluna das probabilidades."""
      ativacoes = [X]
      for i, (W, b) in enumerate(rede):
          z = ativacoes[-1] @ W + b
          if i == len(rede) - 1:
              ativacoes.append(1 / (1 + np.exp(-np.clip(z, -30, 30))))
          else:
              h = np.maximum(z, 0)
              ativacoes.append(h if mascaras is None else h * mascaras[i])
      return ativacoes

  _forward = forward

  def perda(rede, X, y):
      """A entropia cruzada média, sem dropout."""
      p = np.clip(_forward(rede, X)[-1][:, 0], 1e-7, 1 - 1e-7)
      return float(-np.mean(y * np.log(p) + (1 - y) * np.log(1 - p)))

  def acuracia(rede, X, y):
      return float(np.mean((_forward(rede, X)[-1][:, 0] > 0.5) == y))

  def norma(rede):
      """A raiz da soma dos quadrados de todos os pesos, sem os vieses."""
      return math.sqrt(sum(np.sum(np.square(W)) for W, _ in rede))

  # São estas que treinar e as checagens chamam: perda, acuracia e norma também são bons nomes de variável.
  _perda, _acuracia, _norma = perda, acuracia, norma

  def _gradientes(rede, X, y, mascaras=None):
      ativacoes = _forward(rede, X, mascaras)
      delta = (ativacoes[-1] - y[:, None]) / len(y)
      pares = []
      for i in reversed(range(len(rede))):
          pares.append([ativacoes[i].T @ delta, delta.sum(axis=0)])
          if i > 0:
              delta = (delta @ rede[i][0].T) * (ativacoes[i] > 0)
              if mascaras is not None:
                  delta = delta * mascaras[i - 1]
      return pares[::-1]

  def treinar(rede, X, y, epocas=300, lr=0.01, p=0.0, dropout=None, wd=0.0, modo='adamw', aumentar=None,
              Xv=None, yv=None, ao_fim=None, semente=0):
      """Adam com o treino inteiro em cada passo. Altera a rede e devolve as perdas de cada época."""
      r = _rng('treino', semente)
      m = [[np.zeros_like(t) for t in camada] for camada in rede]
      v = copy.deepcopy(m)
      historico = {'treino': [], 'validacao': []}
      for ep in range(1, epocas + 1):
          Xe, ye = (X, y) if aumentar is None else aumentar(X, y, r)
          mascaras = [dropout((len(Xe), len(b)), p, r) for _, b in rede[:-1]] if p > 0 else None
          for i, par in enumerate(_gradientes(rede, Xe, ye, mascaras)):
              for j, g in enumerate(par):
                  tensor, e_peso = rede[i][j], j == 0
                  if e_peso and modo == 'l2':
                      g = g + wd * tensor
                  m[i][j] = 0.9 * m[i][j] + 0.1 * g
                  v[i][j] = 0.999 * v[i][j] + 0.001 * g ** 2
                  tensor -= lr * (m[i][j] / (1 - 0.9 ** ep)) / (np.sqrt(v[i][j] / (1 - 0.999 ** ep)) + 1e-8)
                  if e_peso and modo == 'adamw':
                      tensor -= lr * wd * tensor
          historico['treino'].append(_perda(rede, X, y))
          if Xv is not None:
              historico['validacao'].append(_perda(rede, Xv, yv))
              if ao_fim is not None and ao_fim(ep, rede, historico['validacao'][-1]):
                  break
      return historico
`;

/** O que as checagens das etapas de treino têm em comum: cada resumo tem que ser o da rede guardada com ele. */
const DESCREVE = py`
  def _descreve(resultado, nome):
      rede = MODELOS[nome]
      medido = {'perda_treino': _perda(rede, X_TR, Y_TR), 'perda_val': _perda(rede, X_VA, Y_VA),
                'acc_treino': _acuracia(rede, X_TR, Y_TR), 'acc_val': _acuracia(rede, X_VA, Y_VA)}
      return all(abs(resultado[chave] - valor) < 1e-3 for chave, valor in medido.items())
`;

/** O que o artigo e as questões citam do projeto. */
export const medidas = {
  trocados: 18,
  decorados: 15,
  /** As dez redes de `MODELOS`; `verdade` é a acurácia nos 5.000 pontos da etapa 8. */
  redes: {
    grande: {
      perdaTreino: 0.131,
      perdaVal: 0.432,
      accTreino: 0.95,
      accVal: 0.817,
      norma: 27.8,
      verdade: 0.796,
    },
    pequena: {
      perdaTreino: 0.551,
      perdaVal: 0.406,
      accTreino: 0.725,
      accVal: 0.84,
      norma: 3.5,
      verdade: 0.816,
    },
    'dropout 0.2': {
      perdaTreino: 0.386,
      perdaVal: 0.357,
      accTreino: 0.8125,
      accVal: 0.84,
      norma: 17.2,
      verdade: 0.858,
    },
    'dropout 0.5': {
      perdaTreino: 0.496,
      perdaVal: 0.392,
      accTreino: 0.75,
      accVal: 0.91,
      norma: 14.5,
      verdade: 0.894,
    },
    'wd 0.3': {
      perdaTreino: 0.211,
      perdaVal: 0.342,
      accTreino: 0.925,
      accVal: 0.83,
      norma: 19.0,
      verdade: 0.804,
    },
    'wd 1.0': {
      perdaTreino: 0.344,
      perdaVal: 0.307,
      accTreino: 0.8125,
      accVal: 0.87,
      norma: 11.8,
      verdade: 0.862,
    },
    'wd 10.0': {
      perdaTreino: 0.621,
      perdaVal: 0.57,
      accTreino: 0.7,
      accVal: 0.82,
      norma: 1.9,
      verdade: 0.808,
    },
    'parada antecipada': {
      perdaTreino: 0.272,
      perdaVal: 0.326,
      accTreino: 0.875,
      accVal: 0.83,
      norma: 19.7,
      verdade: 0.837,
    },
    'aumento ruido': {
      perdaTreino: 0.404,
      perdaVal: 0.33,
      accTreino: 0.8,
      accVal: 0.887,
      norma: 16.7,
      verdade: 0.873,
    },
    'aumento espelho': {
      perdaTreino: 0.241,
      perdaVal: 0.548,
      accTreino: 0.9125,
      accVal: 0.717,
      norma: 27.5,
      verdade: 0.688,
    },
  },
  /** Onde termina o peso que a perda não usa, na etapa 5. */
  semUso: [
    { lambda: 0.01, l2: 0.766, adamw: 2.911 },
    { lambda: 0.0001, l2: 0.766, adamw: 2.999 },
  ],
  parada: { melhorEpoca: 89, parou: 109 },
  /** As perdas da rede grande nas épocas 1, 3, 5… */
  curva: {
    melhorEpoca: 121,
    menorPerda: 0.304,
    treino: [
      0.582, 0.548, 0.544, 0.532, 0.53, 0.523, 0.517, 0.513, 0.508, 0.505, 0.5, 0.496, 0.49, 0.485, 0.479,
      0.472, 0.464, 0.456, 0.447, 0.439, 0.429, 0.419, 0.409, 0.399, 0.391, 0.383, 0.374, 0.366, 0.359, 0.352,
      0.345, 0.34, 0.333, 0.327, 0.321, 0.315, 0.309, 0.303, 0.298, 0.3, 0.295, 0.294, 0.279, 0.276, 0.272,
      0.266, 0.262, 0.257, 0.252, 0.249, 0.244, 0.239, 0.234, 0.23, 0.226, 0.22, 0.216, 0.212, 0.208, 0.221,
      0.226, 0.259, 0.249, 0.222, 0.206, 0.202, 0.196, 0.189, 0.186, 0.186, 0.183, 0.179, 0.178, 0.175, 0.175,
      0.173, 0.172, 0.17, 0.166, 0.164, 0.161, 0.159, 0.158, 0.156, 0.155, 0.153, 0.151, 0.149, 0.147, 0.147,
      0.144, 0.142, 0.142, 0.139, 0.139, 0.137, 0.134, 0.137, 0.131, 0.13,
    ],
    validacao: [
      0.404, 0.373, 0.414, 0.383, 0.368, 0.368, 0.381, 0.389, 0.371, 0.357, 0.366, 0.376, 0.37, 0.356, 0.36,
      0.366, 0.356, 0.354, 0.356, 0.347, 0.351, 0.348, 0.344, 0.344, 0.346, 0.345, 0.341, 0.344, 0.331, 0.354,
      0.332, 0.351, 0.345, 0.33, 0.346, 0.333, 0.352, 0.33, 0.338, 0.345, 0.327, 0.358, 0.328, 0.353, 0.326,
      0.347, 0.338, 0.341, 0.34, 0.353, 0.33, 0.347, 0.342, 0.346, 0.362, 0.351, 0.355, 0.352, 0.347, 0.396,
      0.304, 0.472, 0.412, 0.432, 0.328, 0.395, 0.361, 0.38, 0.373, 0.36, 0.414, 0.378, 0.376, 0.398, 0.397,
      0.409, 0.386, 0.406, 0.404, 0.393, 0.404, 0.4, 0.406, 0.409, 0.401, 0.4, 0.413, 0.411, 0.4, 0.421,
      0.401, 0.422, 0.407, 0.426, 0.405, 0.433, 0.414, 0.432, 0.433, 0.429,
    ],
  },
  /** Os excessos médios da etapa 8. */
  selecao: { honesto: 0.004, otimista: 0.012, distintos: 3 },
  /** O treino. A classe verdadeira é a posição módulo 2; `trocados` são posições. */
  pontos: {
    x: [
      -0.87, 0.48, -0.62, 1.91, -0.81, 0.74, -0.7, 0.57, 0.62, 0.26, -0.7, -0.15, -0.11, -0.02, -1.07, 0.03,
      0.01, 0.39, -1.05, 1.81, -0.44, 1.05, -0.97, 1.4, 0.04, 0.08, -0.12, -0.01, 0.45, -0.13, -0.02, 1.15,
      0.73, 2.12, -0.93, 1.27, 0.0, 0.64, 0.79, 1.73, -0.83, 1.12, 0.57, 0.46, 0.02, 1.35, 0.13, 0.48, -0.51,
      1.54, 0.62, 1.65, 0.47, -0.14, -0.47, 0.6, 0.13, 1.69, -0.3, 1.71, -0.94, 0.93, -0.19, 0.21, -1.45,
      -0.22, -0.81, -0.03, 0.52, 0.61, 1.33, -0.45, -0.66, 0.74, 0.1, -0.27, 0.64, 0.84, -1.18, 1.19,
    ],
    y: [
      0.57, -0.68, 0.92, -0.5, 0.58, -0.3, 0.6, -0.18, 0.7, -0.15, 0.71, -0.23, 1.03, -0.34, 0.83, 0.85, 1.0,
      -0.19, -0.02, 0.1, 0.44, -0.61, 0.65, -0.25, 1.08, -0.01, 0.65, 0.3, 1.34, 0.52, 0.82, 0.01, 0.6, -0.21,
      0.94, -0.73, 0.73, -0.52, 0.88, -0.66, 0.0, -0.42, 0.58, -0.48, 1.38, -0.5, 0.84, -0.3, 1.23, -0.32,
      0.72, 0.42, 0.86, 0.42, 0.22, -0.03, 0.97, -0.23, 0.56, 0.28, 0.45, -0.65, 1.02, 0.44, 0.57, 0.07, 0.37,
      0.17, 0.76, 0.34, 0.34, 0.38, 0.08, -0.49, 0.7, -0.08, 0.7, -0.61, 0.15, -0.33,
    ],
    trocados: [5, 7, 11, 24, 26, 27, 28, 36, 38, 41, 46, 57, 59, 64, 65, 69, 70, 72],
  },
  /**
   * O que duas redes respondem numa grade de 70 × 70, com x de −1,6 a 2,6 e y de −1,2 a 1,6. Cada linha, de baixo
   * para cima, começa na classe 0 e lista as colunas em que a resposta muda.
   */
  mapas: {
    grande:
      '26|26|26|26|26|26|26|26|26|26|26|26|26|26|26|26|26 46 47|26 44 46|25 43 46|25 41 45|25 40 45|25 39 44|25 37 44|25 36 43|25 35 42|20 21 25 35 41|19 23 26 35 40|18 23 26|17 23 26|16 23 26|15 22 25|14 22 25|14 21 25|13 18 24 37 40|13 15 21 37 43|12 13 21 37 46|20 36 49|19 26 27 35 51|2 9 19 26 27 35 49|0 9 18 26 28 34 49|0 8 22 26 28 34 48|0 7 23 26 29 33 48|0 7 23 26 30 32 47|0 6 23 26 30 31 46|0 5 23 26 45|0 4 23 27 44|0 3 23 27 44|0 2 23 27 43|24 28 42|25 29 41|27 29 39|27 31 38|27 33 36|27|27|27|27|27|27|28|28|28|28|28|28|29|29|29|29|29',
    'dropout 0.5':
      '12|13|14|14|15|16|16|17|18|18|19|20|20|21|21|21|22|22|23|23|23|24|24|24|25|24|24|24|24|24|24|24|24 35 39|23 34 41|23 32 43|23 31 44|23 29 46|24 28 47|48|50|51|53|54|55|57|58|59|61|62|63|65|66|67|68||||||||||||||||',
  },
} as const;

/**
 * Order matters: MODELOS keeps insertion order, and the last stage breaks ties by the first entry,
 * as min, max, argmin and argmax all do. Each run calls iniciar again because treinar mutates its
 * network, and Parada deep-copies the best one for the same reason. The first stage's checks
 * rebind perda and acuracia because resumo looks those globals up when called. Some thresholds
 * repeat measured results, such as 0.432 for λ = 0, so they must move with the training settings.
 * Parada(2) fed 0.9, 1.0, 0.5, 0.5, 0.6 keeps epoch 3, counts the tie as no improvement and stops
 * at 5.
 */
export default montarProjeto({
  prefixo: 'prgz',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O overfitting, medido',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> fazer uma rede decorar e depois medir quanto cada regularização recupera. Os dados são
          duas meias-luas encaixadas, uma de cada classe. O treino tem só 80 pontos, e parte dos rótulos foi trocada de
          propósito. A validação tem 300 pontos, com os rótulos certos. Quem acerta muitos dos trocados não aprendeu: decorou.
        </p>
        <p>Já existem, em todas as etapas:</p>
        <ul>
          <li>
            <code>luas(n, ruido, semente, troca)</code>: devolve <code>X, y</code>, com cada rótulo trocado com
            probabilidade <code>troca</code>. Mudar só <code>troca</code> não muda os pontos;
          </li>
          <li><code>iniciar(tamanhos)</code>: uma rede ReLU nova, com a inicialização de He;</li>
          <li>
            <code>forward(rede, X)</code>: a lista das ativações. A última é a coluna das probabilidades, de formato (n, 1);
          </li>
          <li><code>perda(rede, X, y)</code>, <code>acuracia(rede, X, y)</code> e <code>norma(rede)</code>;</li>
          <li>
            <code>treinar(rede, X, y, epocas, lr, p, dropout, wd, modo, aumentar, Xv, yv, ao_fim)</code>: treina com Adam, um
            passo por época. Altera a própria rede e devolve o histórico, um dicionário com as listas de perdas
            <code>'treino'</code> e <code>'validacao'</code>.
          </li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> treine a rede <code>'grande'</code>, <code>[2, 32, 32, 1]</code>, e a
          <code>'pequena'</code>, <code>[2, 4, 1]</code>. O treino é o mesmo no projeto inteiro:
        </p>
        ${codigo('h = treinar(rede, X_TR, Y_TR, 200, lr=0.02, Xv=X_VA, yv=Y_VA)')}
        <p>Guarde cada rede em <code>MODELOS</code>, com o seu nome, e crie:</p>
        <ul>
          <li>
            <strong><code>resumo(rede, h)</code></strong>: devolve um dicionário com <code>'perda_treino'</code> e
            <code>'perda_val'</code> (as últimas do histórico), <code>'acc_treino'</code> e <code>'acc_val'</code> (as
            acurácias) e <code>'melhor_epoca'</code> (a da menor perda de validação, contada a partir de 1; no empate, a
            primeira);
          </li>
          <li><strong><code>base</code></strong>: um dicionário do nome de cada rede para o seu resumo;</li>
          <li>
            <strong><code>Y_LIMPO</code></strong>: os rótulos de <code>luas(80)</code>, sem troca, e
            <strong><code>TROCADOS</code></strong>: o array booleano de onde <code>Y_TR</code> difere deles;
          </li>
          <li>
            <strong><code>decorados</code></strong>: quantos rótulos trocados a rede grande reproduz. Ela prevê a classe 1
            quando a probabilidade passa de 0,5.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          X_TR, Y_TR = luas(80, troca=0.15)
          X_VA, Y_VA = luas(300, semente=1)
          MODELOS = {}
        `,
        py`
          _, Y_LIMPO = luas(80)
          TROCADOS = Y_TR != Y_LIMPO

          def resumo(rede, h):
              return {
                  'perda_treino': h['treino'][-1],
                  'perda_val': h['validacao'][-1],
                  'acc_treino': acuracia(rede, X_TR, Y_TR),
                  'acc_val': acuracia(rede, X_VA, Y_VA),
                  'melhor_epoca': int(np.argmin(h['validacao'])) + 1,
              }

          def arredondado(valores):
              return {chave: round(valor, 3) for chave, valor in valores.items()}

          base = {}
          for nome, tamanhos in [('grande', [2, 32, 32, 1]), ('pequena', [2, 4, 1])]:
              rede = iniciar(tamanhos)
              h = treinar(rede, X_TR, Y_TR, 200, lr=0.02, Xv=X_VA, yv=Y_VA)
              MODELOS[nome] = rede
              base[nome] = resumo(rede, h)
              print(nome, arredondado(base[nome]))

          previsto = forward(MODELOS['grande'], X_TR)[-1][:, 0] > 0.5
          decorados = int(np.sum(previsto[TROCADOS] == Y_TR[TROCADOS]))
          print(f'a rede grande decorou {decorados} dos {TROCADOS.sum()} rótulos trocados')
        `,
      ),
      dica: 'Reproduzir um rótulo trocado é prever o valor trocado, o de Y_TR. As classes previstas são forward(rede, X_TR)[-1][:, 0] > 0.5; compare-as só nas posições de TROCADOS.',
      verificacao: py`
        ${DESCREVE}
        _checar('a rede grande acerta 95% do treino, mas a perda de validação é mais de 3 vezes a de treino',
                lambda: base['grande']['acc_treino'] >= 0.95
                and base['grande']['perda_val'] > 3 * base['grande']['perda_treino'])
        _checar('a rede pequena erra mais no treino e acerta mais na validação',
                lambda: base['pequena']['acc_treino'] < base['grande']['acc_treino']
                and base['pequena']['acc_val'] > base['grande']['acc_val'])
        _checar('a rede grande decorou a maioria dos 18 rótulos trocados',
                lambda: decorados > 9 and np.sum(Y_TR != Y_LIMPO) == 18)
        perda, acuracia = _perda, _acuracia
        _checar('resumo confere: melhor_epoca conta a partir de 1 e, no empate, é a primeira',
                lambda: resumo(MODELOS['grande'], {'treino': [0.9, 0.6, 0.4, 0.2],
                                                   'validacao': [0.8, 0.5, 0.5, 0.7]})['melhor_epoca'] == 2)
        _checar('base confere com as duas redes de MODELOS',
                lambda: _descreve(base['grande'], 'grande') and _descreve(base['pequena'], 'pequena'))
        _trocados = Y_TR != luas(80)[1]
        _checar('TROCADOS e decorados conferem',
                lambda: np.array_equal(TROCADOS, _trocados)
                and decorados == np.sum(((_forward(MODELOS['grande'], X_TR)[-1][:, 0] > 0.5) == Y_TR) & _trocados))
      `,
    },
    {
      titulo: 'A máscara do dropout invertido',
      enunciado: html`
        <p>
          O dropout multiplica as ativações por uma máscara sorteada. Aqui a máscara já traz a reescala: vale 0 com
          probabilidade p e 1/(1 − p) no resto. Crie:
        </p>
        <ul>
          <li>
            <strong><code>dropout(forma, p, r)</code></strong>: sorteia <code>r.uniform(size=forma)</code> e devolve um array
            desse formato, com 1/(1 − p) onde o sorteio é maior ou igual a p e 0 onde não é;
          </li>
          <li>
            <strong><code>mascara</code></strong>: um dicionário de p (<code>0.0</code>, <code>0.2</code> e
            <code>0.5</code>, nesta ordem) para uma máscara de formato (1000, 100). Sorteie as três do mesmo gerador,
            <code>_r = _rng('teste-dropout')</code>;
          </li>
          <li>
            <strong><code>media_mascara</code></strong> e <strong><code>zeros</code></strong>: dicionários de cada p para a
            média da máscara e para a sua fração de zeros.
          </li>
        </ul>
        <p>Antes de rodar, pense: sem a reescala, qual seria a média com p = 0,2?</p>
      `,
      esqueleto: '',
      codigo: py`
        def dropout(forma, p, r):
            return (r.uniform(size=forma) >= p) / (1 - p)

        _r = _rng('teste-dropout')
        mascara = {p: dropout((1000, 100), p, _r) for p in (0.0, 0.2, 0.5)}
        media_mascara = {p: float(m.mean()) for p, m in mascara.items()}
        zeros = {p: float((m == 0).mean()) for p, m in mascara.items()}
        print('média:', arredondado(media_mascara))
        print('zeros:', arredondado(zeros))
      `,
      dica: 'A comparação do sorteio com p é verdadeira com probabilidade 1 − p, e True vale 1 numa conta. Dividir por 1 − p traz a média de volta a 1.',
      verificacao: py`
        _checar('a fração de zeros é p', lambda: all(abs(zeros[p] - p) < 0.01 for p in (0.0, 0.2, 0.5)))
        _checar('a média da máscara fica em 1: a reescala preserva o valor esperado',
                lambda: all(abs(media_mascara[p] - 1) < 0.01 for p in (0.0, 0.2, 0.5)))
        _checar('a máscara usa 1/(1-p)', lambda: abs(np.max(dropout((10, 10), 0.5, _rng('x'))) - 2.0) < 1e-12)

        def _sorteia_com_r():
            r = _rng('x')
            primeira, segunda = dropout((20, 30), 0.2, r), dropout((20, 30), 0.2, r)
            return (np.shape(primeira) == (20, 30) and np.allclose(np.unique(primeira), [0, 1.25])
                    and not np.array_equal(primeira, segunda)
                    and np.array_equal(primeira, dropout((20, 30), 0.2, _rng('x'))))

        _checar('dropout confere: com p = 0,2, cada chamada sorteia de r outra máscara de 0 e 1,25', _sorteia_com_r)
      `,
    },
    {
      titulo: 'Dropout no treino',
      enunciado: html`
        <p>
          Com <code>p=p</code> e <code>dropout=dropout</code>, <code>treinar</code> chama a sua função a cada passo, uma vez
          por camada oculta. Para p = 0,2 e p = 0,5, treine uma rede grande <strong>nova</strong>,
          <code>iniciar([2, 32, 32, 1])</code>, como na etapa 1: 200 épocas, <code>lr=0.02</code> e a mesma validação.
        </p>
        <ul>
          <li>
            Crie <strong><code>com_dropout</code></strong>, um dicionário de p (<code>0.2</code> e <code>0.5</code>) para o
            resumo.
          </li>
          <li>Guarde as redes em <code>MODELOS</code>, como <code>'dropout 0.2'</code> e <code>'dropout 0.5'</code>.</li>
        </ul>
        <p>
          Compare com <code>base['grande']</code>. O treino vai piorar, e é isso que queremos: com 18 rótulos errados em 80,
          quem separa as luas de verdade não passa muito de 77,5% ali.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        com_dropout = {}
        for p in (0.2, 0.5):
            rede = iniciar([2, 32, 32, 1])
            h = treinar(rede, X_TR, Y_TR, 200, lr=0.02, p=p, dropout=dropout, Xv=X_VA, yv=Y_VA)
            MODELOS[f'dropout {p}'] = rede
            com_dropout[p] = resumo(rede, h)
            print(f'dropout {p}', arredondado(com_dropout[p]))
      `,
      dica: 'Chame iniciar dentro do laço, porque treinar altera a rede que recebe. O resumo mede a perda de treino sem máscara, como no modo de avaliação: se ela subiu, é porque a rede decorou menos.',
      verificacao: py`
        ${DESCREVE}
        _checar('com dropout, a perda de treino sobe',
                lambda: all(com_dropout[p]['perda_treino'] > 2 * base['grande']['perda_treino'] for p in (0.2, 0.5)))
        _checar('e a de validação desce',
                lambda: all(com_dropout[p]['perda_val'] < base['grande']['perda_val'] - 0.03 for p in (0.2, 0.5)))
        _checar('com p = 0,5, a acurácia de validação passa de 88%', lambda: com_dropout[0.5]['acc_val'] > 0.88)
        _checar('com_dropout confere com as redes de MODELOS, uma para cada p',
                lambda: all(_descreve(com_dropout[p], f'dropout {p}') for p in (0.2, 0.5))
                and com_dropout[0.5]['perda_treino'] > com_dropout[0.2]['perda_treino'] + 0.05
                and _descreve(base['grande'], 'grande'))
      `,
    },
    {
      titulo: 'Weight decay: o freio e o excesso',
      enunciado: html`
        <p>
          Com <code>wd=λ</code>, <code>treinar</code> multiplica os pesos por 1 − lr·λ depois de cada passo, como o AdamW.
          Como são só 200 passos, λ precisa ser grande para fazer efeito. Crie
          <strong><code>decaimento</code></strong>, um dicionário de λ para o resumo da rede com uma chave a mais,
          <code>'norma'</code>, que guarda <code>norma(rede)</code>:
        </p>
        <ul>
          <li>λ = <code>0.0</code> é a rede <code>'grande'</code> da etapa 1. Não é preciso treiná-la de novo;</li>
          <li>
            para λ = <code>0.3</code>, <code>1.0</code> e <code>10.0</code>, treine uma rede grande nova, sem dropout, com as
            mesmas 200 épocas, <code>lr=0.02</code> e validação. Guarde-as em <code>MODELOS</code>, como
            <code>'wd 0.3'</code>, <code>'wd 1.0'</code> e <code>'wd 10.0'</code>.
          </li>
        </ul>
        <p>A norma mede o tamanho de todos os pesos juntos, e cai quando λ sobe. A perda de validação também?</p>
      `,
      esqueleto: '',
      codigo: py`
        decaimento = {0.0: {**base['grande'], 'norma': norma(MODELOS['grande'])}}
        for wd in (0.3, 1.0, 10.0):
            rede = iniciar([2, 32, 32, 1])
            h = treinar(rede, X_TR, Y_TR, 200, lr=0.02, wd=wd, Xv=X_VA, yv=Y_VA)
            MODELOS[f'wd {wd}'] = rede
            decaimento[wd] = {**resumo(rede, h), 'norma': norma(rede)}

        for wd, d in decaimento.items():
            print(f"λ = {wd:4}: treino {d['perda_treino']:.3f} | validação {d['perda_val']:.3f}"
                  f" | acurácia {d['acc_val']:.3f} | norma {d['norma']:.1f}")
      `,
      dica: "Estenda o resumo com a norma: {**resumo(rede, h), 'norma': norma(rede)}. Deixe modo como está, porque o padrão já é o AdamW.",
      verificacao: py`
        ${DESCREVE}
        _checar('a norma dos pesos cai a cada λ maior',
                lambda: decaimento[0.0]['norma'] > decaimento[0.3]['norma'] > decaimento[1.0]['norma']
                > decaimento[10.0]['norma'])
        _checar('a perda de validação desenha um U: a melhor é λ = 1',
                lambda: min(decaimento, key=lambda wd: decaimento[wd]['perda_val']) == 1.0)
        _checar('com λ = 10, a perda é alta até no treino (underfitting)',
                lambda: decaimento[10.0]['perda_treino'] > 0.5
                and decaimento[10.0]['perda_val'] > decaimento[0.0]['perda_val'])
        _redes = {0.0: ('grande', 0.432), 0.3: ('wd 0.3', 0.342), 1.0: ('wd 1.0', 0.307), 10.0: ('wd 10.0', 0.570)}
        _checar('decaimento confere com as redes de MODELOS, uma para cada λ, com lr=0.02',
                lambda: all(_descreve(decaimento[wd], nome) and abs(decaimento[wd]['norma'] - _norma(MODELOS[nome])) < 0.06
                            and abs(decaimento[wd]['perda_val'] - perda_val) < 0.01
                            for wd, (nome, perda_val) in _redes.items()))
      `,
    },
    {
      titulo: 'O Adam distorce a penalidade L2',
      enunciado: html`
        <p>
          Por que a etapa anterior encolheu os pesos por fora, em vez de somar λ·w ao gradiente? Veja com dois pesos. Escreva
          <strong><code>passo_adam(w, g, estado, lr, wd, modo)</code></strong>, que altera o próprio array <code>w</code> e o
          dicionário <code>estado</code>. Um estado novo é <code>{'t': 0, 'm': 0.0, 'v': 0.0}</code>.
        </p>
        <ol>
          <li>No modo <code>'l2'</code>, some wd·w ao gradiente.</li>
          <li>Some 1 a t. Faça m ← 0,9·m + 0,1·g e v ← 0,999·v + 0,001·g².</li>
          <li>
            Com m̂ = m/(1 − 0,9<sup>t</sup>) e v̂ = v/(1 − 0,999<sup>t</sup>), subtraia de w o passo
            lr·m̂/(√v̂ + 10<sup>−8</sup>).
          </li>
          <li>
            No modo <code>'adamw'</code>, subtraia depois lr·wd·w. Pode ser o w já atualizado ou, como no artigo, o de antes
            do passo: aqui a diferença é desprezível.
          </li>
        </ol>
        <p>
          O brinquedo começa em <code>w = np.array([3.0, 3.0])</code>. O gradiente, refeito antes de cada passo, é
          <code>np.array([20 * (w[0] - 3), 0.0])</code>: a perda segura o primeiro peso em 3 e nem usa o segundo.
        </p>
        <p>
          Dê 300 passos com lr = 0,01 para cada modo, <code>'l2'</code> e <code>'adamw'</code>, e cada λ, <code>0.01</code> e
          <code>0.0001</code>, sempre com pesos e estado novos. Crie <strong><code>brinquedo</code></strong>, um dicionário
          da tupla <code>(modo, λ)</code> para uma cópia do <code>w</code> final. Um λ cem vezes menor deveria encolher muito
          menos o peso sem uso. Encolhe?
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def passo_adam(w, g, estado, lr, wd, modo):
            if modo == 'l2':
                g = g + wd * w
            estado['t'] += 1
            estado['m'] = 0.9 * estado['m'] + 0.1 * g
            estado['v'] = 0.999 * estado['v'] + 0.001 * g ** 2
            m_corrigido = estado['m'] / (1 - 0.9 ** estado['t'])
            v_corrigido = estado['v'] / (1 - 0.999 ** estado['t'])
            w -= lr * m_corrigido / (np.sqrt(v_corrigido) + 1e-8)
            if modo == 'adamw':
                w -= lr * wd * w

        brinquedo = {}
        for modo in ('l2', 'adamw'):
            for wd in (0.01, 0.0001):
                w, estado = np.array([3.0, 3.0]), {'t': 0, 'm': 0.0, 'v': 0.0}
                for _ in range(300):
                    passo_adam(w, np.array([20 * (w[0] - 3), 0.0]), estado, 0.01, wd, modo)
                brinquedo[modo, wd] = w.copy()
                print(f'{modo}, λ = {wd}: peso em uso {w[0]:.2f} | peso sem uso {w[1]:.3f}')
      `,
      dica: "Use w -= …, porque w = w - … cria outro array e deixa o original como estava. No modo 'l2', o peso sem gradiente recebe só λ·w, que o Adam normaliza para um passo perto de lr, seja qual for o λ.",
      verificacao: py`
        _checar('com L2 no Adam, o peso sem uso encolhe igual para λ = 0,01 e λ = 0,0001',
                lambda: abs(brinquedo['l2', 0.01][1] - brinquedo['l2', 0.0001][1]) < 0.01
                and brinquedo['l2', 0.01][1] < 1.5)
        _checar('no AdamW, ele encolhe na proporção (1 - lr·λ) a cada passo',
                lambda: all(abs(brinquedo['adamw', wd][1] - 3 * (1 - 0.01 * wd) ** 300) < 1e-3 for wd in (0.01, 0.0001)))
        _checar('com L2 no Adam, o peso de gradiente forte quase não sente a penalidade',
                lambda: brinquedo['l2', 0.01][0] > 2.99)

        def _dois_passos(modo):
            w, estado = np.array([2.0, -1.0]), {'t': 0, 'm': np.zeros(2), 'v': np.zeros(2)}
            for g in ([0.5, 0.3], [-1.5, 0.1]):
                passo_adam(w, np.array(g), estado, 0.01, 1.0, modo)
            return w

        _checar('passo_adam confere em dois passos de cada modo',
                lambda: np.allclose(_dois_passos('l2'), [1.982, -0.98], rtol=0, atol=5e-4)
                and np.allclose(_dois_passos('adamw'), [1.9553, -0.9985], rtol=0, atol=5e-4))
        _checar('brinquedo confere: com L2 no Adam, o peso sem uso termina perto de 0,77',
                lambda: abs(brinquedo['l2', 0.01][1] - 0.766) < 0.02)
      `,
    },
    {
      titulo: 'Parada antecipada',
      enunciado: html`
        <p>
          Ao fim de cada época, <code>treinar</code> chama <code>ao_fim(epoca, rede, perda_val)</code>, com a época contada a
          partir de 1, e para se a resposta for <code>True</code>. Escreva a classe
          <strong><code>Parada(paciencia)</code></strong>, cujos objetos se deixam chamar assim, pelo método
          <code>__call__</code>. Os atributos são <code>paciencia</code>, <code>melhor</code> (começa em infinito),
          <code>melhor_epoca</code> e <code>sem_melhora</code> (começam em 0), <code>parou</code> e
          <code>melhor_rede</code> (começam em <code>None</code>).
        </p>
        <ul>
          <li>
            Se a perda é estritamente menor que <code>melhor</code>, guarde a perda, a época e uma cópia da rede, zere
            <code>sem_melhora</code> e devolva <code>False</code>.
          </li>
          <li>
            Se não, some 1 a <code>sem_melhora</code>. Quando ele chegar à paciência, guarde a época em <code>parou</code> e
            devolva <code>True</code>. Antes disso, devolva <code>False</code>.
          </li>
        </ul>
        <p>
          Crie <strong><code>parada</code></strong> <code>= Parada(20)</code> e treine uma rede grande nova com
          <code>ao_fim=parada</code>, por até 200 épocas, com <code>lr=0.02</code> e a validação de sempre. Guarde a melhor
          rede em <code>MODELOS['parada antecipada']</code> e crie o dicionário <strong><code>antecipada</code></strong>, com
          <code>'parou'</code>, <code>'melhor_epoca'</code>, <code>'perda_val'</code> e <code>'acc_val'</code>. As duas
          últimas são as da melhor rede, medidas na validação.
        </p>
        <p>Depois compare a melhor época com a de <code>base['grande']</code>. O treino é o mesmo. Por que elas diferem?</p>
      `,
      esqueleto: '',
      codigo: py`
        class Parada:
            def __init__(self, paciencia):
                self.paciencia = paciencia
                self.melhor = math.inf
                self.melhor_epoca = 0
                self.sem_melhora = 0
                self.parou = None
                self.melhor_rede = None

            def __call__(self, epoca, rede, perda_val):
                if perda_val < self.melhor:
                    self.melhor, self.melhor_epoca, self.sem_melhora = perda_val, epoca, 0
                    self.melhor_rede = copy.deepcopy(rede)
                    return False
                self.sem_melhora += 1
                if self.sem_melhora >= self.paciencia:
                    self.parou = epoca
                    return True
                return False

        parada = Parada(20)
        treinar(iniciar([2, 32, 32, 1]), X_TR, Y_TR, 200, lr=0.02, Xv=X_VA, yv=Y_VA, ao_fim=parada)
        MODELOS['parada antecipada'] = parada.melhor_rede
        antecipada = {
            'parou': parada.parou,
            'melhor_epoca': parada.melhor_epoca,
            'perda_val': perda(parada.melhor_rede, X_VA, Y_VA),
            'acc_val': acuracia(parada.melhor_rede, X_VA, Y_VA),
        }
        print('parada antecipada', arredondado(antecipada))
      `,
      dica: 'Use copy.deepcopy(rede). Sem a cópia, a "melhor rede" seria o mesmo objeto que continua treinando. E rede.copy() não basta: copia a lista, mas não os arrays.',
      verificacao: py`
        _checar('o treino para 20 épocas depois da melhor',
                lambda: antecipada['parou'] == antecipada['melhor_epoca'] + 20 and antecipada['parou'] < 200)
        _checar('a rede restaurada tem perda de validação bem menor que a da 200ª época',
                lambda: antecipada['perda_val'] < base['grande']['perda_val'] - 0.05)
        _checar('e é mesmo a rede da melhor época', lambda: abs(antecipada['perda_val'] - parada.melhor) < 1e-9)

        def _com_empate():
            teste, rede = Parada(2), [[np.ones((2, 1)), np.zeros(1)]]
            respostas = [bool(teste(epoca, rede, valor)) for epoca, valor in enumerate([0.9, 1.0, 0.5, 0.5, 0.6], 1)]
            return respostas == [False] * 4 + [True] and (teste.melhor_epoca, teste.parou) == (3, 5)

        _checar('Parada confere: melhorar zera a contagem, e empatar não é melhorar', _com_empate)
        _checar('MODELOS guarda uma cópia da rede da melhor época, com os seus arrays',
                lambda: abs(_perda(MODELOS['parada antecipada'], X_VA, Y_VA) - parada.melhor) < 1e-9)
        _checar('antecipada confere com a rede guardada em MODELOS, treinada com lr=0.02',
                lambda: abs(_acuracia(MODELOS['parada antecipada'], X_VA, Y_VA) - antecipada['acc_val']) < 1e-3
                and abs(antecipada['perda_val'] - 0.3256) < 0.004)
      `,
    },
    {
      titulo: 'Aumento de dados: o que preserva o rótulo',
      enunciado: html`
        <p>
          Com <code>aumentar=f</code>, <code>treinar</code> chama <code>f(X, y, r)</code> a cada época e dá o passo com o par
          <code>X, y</code> que ela devolve. Escreva dois aumentos, sem alterar os arrays recebidos:
        </p>
        <ul>
          <li>
            <strong><code>com_ruido(X, y, r)</code></strong>: X mais um ruído normal de média 0 e desvio padrão 0,15, sorteado
            de <code>r</code> com o formato de X. Os rótulos ficam iguais;
          </li>
          <li>
            <strong><code>espelho(X, y, r)</code></strong>: as linhas de X e, embaixo delas, as de uma cópia espelhada, em que
            a primeira coordenada x vira 1 − x e a segunda fica igual. Os rótulos são os de y, duas vezes, na mesma ordem.
          </li>
        </ul>
        <p>
          Treine uma rede grande nova com cada um (200 épocas, <code>lr=0.02</code>, a mesma validação). Crie
          <strong><code>aumento</code></strong>, um dicionário de <code>'ruido'</code> e <code>'espelho'</code> para o resumo,
          e guarde as redes em <code>MODELOS</code>, como <code>'aumento ruido'</code> e <code>'aumento espelho'</code>.
        </p>
        <p>Espelhar funciona com fotos de gatos. Funciona com as luas?</p>
      `,
      esqueleto: '',
      codigo: py`
        def com_ruido(X, y, r):
            return X + r.normal(0, 0.15, X.shape), y

        def espelho(X, y, r):
            espelhado = np.column_stack([1 - X[:, 0], X[:, 1]])
            return np.vstack([X, espelhado]), np.concatenate([y, y])

        aumento = {}
        for nome, aumentar in [('ruido', com_ruido), ('espelho', espelho)]:
            rede = iniciar([2, 32, 32, 1])
            h = treinar(rede, X_TR, Y_TR, 200, lr=0.02, aumentar=aumentar, Xv=X_VA, yv=Y_VA)
            MODELOS[f'aumento {nome}'] = rede
            aumento[nome] = resumo(rede, h)
            print(f'aumento {nome}', arredondado(aumento[nome]))
      `,
      dica: 'np.vstack empilha as linhas, e np.concatenate emenda os rótulos. O espelho leva a lua de cima para outro lugar sem mudar o rótulo dela: ele inventa exemplos falsos.',
      verificacao: py`
        ${DESCREVE}
        _sem_aumento = _acuracia(MODELOS['grande'], X_VA, Y_VA)
        _checar('o ruído regulariza: validação melhor que sem aumento',
                lambda: aumento['ruido']['perda_val'] < _perda(MODELOS['grande'], X_VA, Y_VA) - 0.05
                and aumento['ruido']['acc_val'] > _sem_aumento)
        _checar('o espelho muda o que o rótulo significa e piora a validação',
                lambda: aumento['espelho']['acc_val'] < _sem_aumento - 0.05)

        def _ruido_confere():
            X, y, r = _rng('pontos').normal(size=(1000, 2)), np.arange(1000) % 2.0, _rng('x')
            antes = X.copy()
            (X1, y1), (X2, _) = com_ruido(X, y, r), com_ruido(X, y, r)
            return (np.array_equal(X, antes) and np.array_equal(y1, y) and not np.array_equal(X1, X2)
                    and np.allclose((X1 - X).std(axis=0), 0.15, atol=0.02)
                    and np.array_equal(X1, com_ruido(X, y, _rng('x'))[0]))

        def _espelho_confere():
            X, y = espelho(np.array([[0.2, 0.7], [1.5, -0.4]]), np.array([0.0, 1.0]), _rng('x'))
            return np.allclose(X, [[0.2, 0.7], [1.5, -0.4], [0.8, 0.7], [-0.5, -0.4]]) and list(y) == [0, 1, 0, 1]

        _checar('com_ruido confere: desvio padrão de 0,15, outro sorteio de r a cada chamada e X intacto', _ruido_confere)
        _checar('espelho confere: os pontos originais e, depois, os espelhados', _espelho_confere)
        _checar('aumento confere com as redes de MODELOS, de 200 épocas e lr=0.02',
                lambda: all(_descreve(aumento[nome], f'aumento {nome}') for nome in ('ruido', 'espelho'))
                and abs(aumento['espelho']['perda_val'] - 0.548) < 0.02)
      `,
    },
    {
      titulo: 'Escolher pela validação, medir no teste',
      enunciado: html`
        <p>
          <code>MODELOS</code> tem dez redes. Qual você entrega, e que acurácia promete? Como os dados são simulados, dá para
          conferir a promessa: <code>X_BIG, Y_BIG = luas(5000, semente=3)</code> faz o papel da verdade. Crie:
        </p>
        <ul>
          <li>
            <strong><code>verdade</code></strong> e <strong><code>val</code></strong>: dicionários do nome de cada rede para a
            sua acurácia em <code>X_BIG</code> e para a sua <em>perda</em> na validação;
          </li>
          <li><strong><code>escolhido</code></strong>: o nome da rede de menor perda de validação.</li>
        </ul>
        <p>
          Agora sorteie 40 testes, <code>luas(200, semente=100 + k)</code> com k de 0 a 39, e meça a acurácia das dez redes em
          cada um. O <em>excesso</em> de uma rede é a acurácia dela no teste menos a verdade dela. O honesto relata a nota do
          escolhido. O otimista relata a da rede que mais acertou naquele teste. Em qualquer empate, vale a primeira de
          <code>MODELOS</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>excesso_honesto</code></strong> e <strong><code>excesso_otimista</code></strong>: as listas dos 40
            excessos de cada um;
          </li>
          <li>
            <strong><code>vezes</code></strong>: um dicionário do nome para quantas vezes o otimista ficou com aquela rede, só
            com as que ele escolheu alguma vez;
          </li>
          <li>
            <strong><code>selecao</code></strong>: um dicionário com <code>'escolhido'</code>,
            <code>'verdade_escolhido'</code>, <code>'excesso_honesto'</code> e <code>'excesso_otimista'</code> (as médias das
            duas listas) e <code>'otimistas_distintos'</code> (quantas redes diferentes o otimista escolheu).
          </li>
        </ul>
        <p>
          Repare em duas coisas. A nota do otimista passa da verdade da própria rede que ele escolheu. E a rede de menor perda
          não é a de maior acurácia: a métrica da validação também é uma decisão sua.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        X_BIG, Y_BIG = luas(5000, semente=3)
        verdade = {nome: acuracia(rede, X_BIG, Y_BIG) for nome, rede in MODELOS.items()}
        val = {nome: perda(rede, X_VA, Y_VA) for nome, rede in MODELOS.items()}
        escolhido = min(val, key=val.get)

        excesso_honesto, excesso_otimista, vezes = [], [], {}
        for k in range(40):
            X_teste, y_teste = luas(200, semente=100 + k)
            notas = {nome: acuracia(rede, X_teste, y_teste) for nome, rede in MODELOS.items()}
            otimista = max(notas, key=notas.get)
            vezes[otimista] = vezes.get(otimista, 0) + 1
            excesso_honesto.append(notas[escolhido] - verdade[escolhido])
            excesso_otimista.append(notas[otimista] - verdade[otimista])

        selecao = {
            'escolhido': escolhido,
            'verdade_escolhido': verdade[escolhido],
            'excesso_honesto': float(np.mean(excesso_honesto)),
            'excesso_otimista': float(np.mean(excesso_otimista)),
            'otimistas_distintos': len(vezes),
        }
        for chave, valor in selecao.items():
            print(f'{chave}:', round(valor, 4) if isinstance(valor, float) else valor)
        print('vezes:', vezes)
        print('verdade:', arredondado(verdade))
      `,
      dica: 'min(val, key=val.get) dá a chave do menor valor e, no empate, a primeira; max faz o mesmo. Um teste de 200 pontos tem erro padrão de uns 2,3 pontos percentuais, e o máximo de dez notas também escolhe quem teve sorte naquele sorteio.',
      verificacao: py`
        _checar('a escolha pela validação recai sobre uma rede regularizada',
                lambda: selecao['escolhido'] not in ('grande', 'pequena', 'aumento espelho'))
        _checar('o teste do escolhido, em média, fica perto da verdade', lambda: abs(selecao['excesso_honesto']) < 0.006)
        _checar('a nota máxima do teste fica acima da verdade e passa o honesto',
                lambda: selecao['excesso_otimista'] > selecao['excesso_honesto'] + 0.005)

        _nomes = list(MODELOS)
        _notas = lambda X, y: np.array([_acuracia(rede, X, y) for rede in MODELOS.values()])
        _verdade = _notas(*luas(5000, semente=3))
        _testes = np.array([_notas(*luas(200, semente=100 + k)) for k in range(40)])
        _perdas = [_perda(rede, X_VA, Y_VA) for rede in MODELOS.values()]
        _escolhido = int(np.argmin(_perdas))
        _otimistas = _testes.argmax(axis=1)
        _excessos = _testes - _verdade
        _checar('val e escolhido conferem: vence a menor perda de validação',
                lambda: np.allclose([val[nome] for nome in _nomes], _perdas, atol=1e-3)
                and escolhido == selecao['escolhido'] == _nomes[_escolhido])
        _checar('verdade confere: é a acurácia nos 5.000 pontos',
                lambda: np.allclose([verdade[nome] for nome in _nomes], _verdade, atol=1e-3)
                and abs(selecao['verdade_escolhido'] - _verdade[_escolhido]) < 1e-3)
        _checar('os excessos médios conferem: cada rede é comparada com a sua própria verdade',
                lambda: abs(selecao['excesso_honesto'] - _excessos[:, _escolhido].mean()) < 6e-4
                and abs(selecao['excesso_otimista'] - _excessos[np.arange(40), _otimistas].mean()) < 6e-4)
        _checar('vezes e otimistas_distintos conferem',
                lambda: all(vezes.get(nome, 0) == np.sum(_otimistas == i) for i, nome in enumerate(_nomes))
                and selecao['otimistas_distintos'] == len(set(_otimistas)))
      `,
    },
  ],
});
