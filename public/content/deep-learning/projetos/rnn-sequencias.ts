/*
 * Assembles a guided numpy project on recurrent networks, in eight stages that run from a
 * hand-checked RNN cell to padding and masks. A Python prelude supplies the seeded data and a
 * small trainer, and each stage pairs a statement with solution code, a hint and checks on the
 * learner's variables. Names carry over between stages: the baseline comparison trains on the
 * split built by the sliding-window stage, and the mask stage reuses the first stage's weights and
 * its rnn_forward. The exported measurements are rounded literals of results the stages compute,
 * so changing a seed, a hyperparameter or a formula means updating them by hand too.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * Weights sit in one matrix W: its first oculto rows multiply h, the rest the input, hence
 * W[:oculto] in backward. LSTM columns run f, i, g, o; the split, the concatenation in backward
 * and the bias of 1.0 on the first oculto entries all rely on that order. _adam subtracts in
 * place, so forward and prever see the trained weights; rebinding p would leave them untrained. It
 * keys its moments by position, so params and grads must be listed alike. Loss is recorded before
 * each update, and a non-finite one stops training, leaving historico shorter than epocas.
 */
const SETUP = py`
  import math
  import zlib

  import numpy as np


  ${RNG}


  def sig(z):
      return 1 / (1 + np.exp(-np.clip(z, -30, 30)))


  def serie_senoide(n=400, ruido=0.05, semente=0):
      rng = _rng('senoide', n, ruido, semente)
      return np.sin(np.arange(n) / 10) + ruido * rng.standard_normal(n)


  def ordenadas(n, T=8, semente=0):
      """Sequências que descem (classe 0) ou sobem (classe 1), com valores sorteados do mesmo jeito."""
      y = (np.arange(n) % 2).astype(float)
      X = np.sort(_rng('ordem', n, T, semente).standard_normal((n, T)), axis=1)
      X[y == 0] = X[y == 0, ::-1]
      return X[:, :, None], y


  def _adam(params, grads, estado, lr):
      t = estado['t'] = estado.get('t', 0) + 1
      for k, (p, g) in enumerate(zip(params, grads)):
          m, v = estado.get(k, (0.0, 0.0))
          m, v = estado[k] = 0.9 * m + 0.1 * g, 0.999 * v + 0.001 * g ** 2
          p -= lr * (m / (1 - 0.9 ** t)) / (np.sqrt(v / (1 - 0.999 ** t)) + 1e-8)


  def treinar_recorrente(tipo, X, y, oculto=8, epocas=150, lr=0.02, tarefa='classificacao', semente=0):
      """Treina uma 'rnn' ou uma 'lstm' em X de formato (n, T, i). Devolve (prever, historico)."""
      n, _, entradas = X.shape
      blocos = {'rnn': 1, 'lstm': 4}[tipo]
      classifica = tarefa == 'classificacao'
      rng = _rng(tipo, oculto, semente)
      W = rng.normal(0, 1 / math.sqrt(oculto + entradas), (oculto + entradas, blocos * oculto))
      b = np.zeros(blocos * oculto)
      if tipo == 'lstm':
          b[:oculto] = 1.0  # o portão de esquecimento começa mais aberto que fechado
      Wy = rng.normal(0, 1 / math.sqrt(oculto), oculto)
      by = np.zeros(1)

      def forward(Xn):
          h = c = np.zeros((len(Xn), oculto))
          passos = []
          for t in range(Xn.shape[1]):
              hx = np.concatenate([h, Xn[:, t]], axis=1)
              z = hx @ W + b
              if tipo == 'rnn':
                  h = np.tanh(z)
                  passos.append((hx, h))
              else:
                  zf, zi, zg, zo = np.split(z, 4, axis=1)
                  f, i, g, o = sig(zf), sig(zi), np.tanh(zg), sig(zo)
                  c_antes, c = c, f * c + i * g
                  tanh_c = np.tanh(c)
                  h = o * tanh_c
                  passos.append((hx, (f, i, g, o, c_antes, tanh_c)))
          s = h @ Wy + by
          return sig(s) if classifica else s, h, passos

      def backward(ds, h, passos):
          dW, db = np.zeros_like(W), np.zeros_like(b)
          dh, dc = np.outer(ds, Wy), 0.0
          for hx, guardado in reversed(passos):
              if tipo == 'rnn':
                  dz = dh * (1 - guardado ** 2)
              else:
                  f, i, g, o, c_antes, tanh_c = guardado
                  dc = dc + dh * o * (1 - tanh_c ** 2)
                  dz = np.concatenate([dc * c_antes * f * (1 - f), dc * g * i * (1 - i),
                                       dc * i * (1 - g ** 2), dh * tanh_c * o * (1 - o)], axis=1)
                  dc = dc * f
              dW += hx.T @ dz
              db += dz.sum(axis=0)
              dh = dz @ W[:oculto].T
          return [dW, db, h.T @ ds, ds.sum(keepdims=True)]

      historico, estado = [], {'t': 0}
      for _ in range(epocas):
          p, h, passos = forward(X)
          if classifica:
              perda = -np.mean(y * np.log(p + 1e-9) + (1 - y) * np.log(1 - p + 1e-9))
              ds = (p - y) / n
          else:
              perda = np.mean((p - y) ** 2)
              ds = 2 * (p - y) / n
          historico.append(float(perda))
          if not math.isfinite(perda):
              break
          _adam([W, b, Wy, by], backward(ds, h, passos), estado, lr)

      def prever(Xn):
          return forward(np.asarray(Xn))[0]

      return prever, historico
`;

/** O que o artigo e as questões citam deste projeto. */
export const medidas = {
  /** h(1), h(2) e h(3) do exemplo resolvido. */
  estados: [
    [0.4621, -0.1974],
    [0.376, -0.2114],
    [-0.373, 0.2313],
  ],
  lstm: { f: 0.7311, i: 0.5622, g: 0.9051, o: 0.7311, c: 1.0937, h: 0.5835 },
  parametros: { rnn: 32, gru: 96, lstm: 128, lstmNoPytorch: 144, rnnGrande: 29312, lstmGrande: 117248 },
  ganhos: [
    { rho: 0.5, semEntrada: 9.537e-7, saturada: 2.429e-12 },
    { rho: 0.9, semEntrada: 0.1216, saturada: 3.739e-7 },
    { rho: 1, semEntrada: 1, saturada: 2.494e-6 },
    { rho: 1.5, semEntrada: 3325, saturada: 0.005438 },
  ],
  caminhoDaCelula: 0.82,
  janela: { exemplos: 390, ultimoAlvoDoTreino: 309, primeiroAlvoDoTeste: 310 },
  previsao: { persistencia: 0.0096, linear: 0.0037, rnn: 0.0053, piso: 0.0025 },
  ordem: { resumo: 0.535, rnn: 1 },
  semMascara: [0.0581, 0.2523],
} as const;

/**
 * Stage order matters, since later code uses earlier variables. Many checks pin numbers from the
 * seeded runs, so altering a generator's arguments, draw order or epoch count can fail a correct
 * answer. Others can be redone by hand. The first state is tanh(0.5) = 0.4621 and tanh(-0.3 + 0.1)
 * = -0.1974. The LSTM cell is 0.7311 × 0.8 + 0.5622 × 0.9051 = 1.0937. With 400 values and windows
 * of 10 there are 390 examples; training window 299 targets position 309 and test window 300
 * targets 310, so no training target falls in the test period.
 */
export default montarProjeto({
  prefixo: 'prnn',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A célula RNN, conferida',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> você vai escrever em numpy as contas de uma rede recorrente e medir o que o artigo
          afirma. O gradiente some mesmo? A RNN prevê melhor que uma regressão? Zeros no fim da sequência fazem mal? Além de
          <code>np</code>, já existem:
        </p>
        <ul>
          <li><code>sig(z)</code>: a sigmoide;</li>
          <li><code>serie_senoide(n)</code>: n valores de uma senoide com ruído;</li>
          <li><code>ordenadas(n)</code>: n sequências que sobem ou descem, e a classe de cada uma;</li>
          <li>
            <code>treinar_recorrente(tipo, X, y, ...)</code>: treina uma <code>'rnn'</code> ou uma <code>'lstm'</code>
            pequena, com backpropagation no tempo.
          </li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> escreva <strong><code>rnn_forward(xs, Wx, Wh, b, h0=None)</code></strong>. Ela lê uma
          entrada de <code>xs</code> por vez, calcula h(t) = tanh(Wx·x(t) + Wh·h(t−1) + b) e devolve a lista dos estados, de
          h(1) a h(T), cada um de formato (h,). O estado inicial é <code>h0</code> ou, se ele faltar, um vetor de zeros. Cada
          entrada pode ser um vetor ou um número solto, que vale como vetor de tamanho 1. Depois, com os pesos do exemplo
          resolvido, crie:
        </p>
        <ul>
          <li><strong><code>hs</code></strong>: os estados da sequência <code>[1.0, 0.5, -1.0]</code>;</li>
          <li><strong><code>exemplo</code></strong>: o último deles, arredondado para 4 casas.</li>
        </ul>
      `,
      ...continuar(
        py`
          Wx = np.array([[0.5], [-0.3]])
          Wh = np.array([[0.4, 0.2], [-0.1, 0.6]])
          b = np.array([0.0, 0.1])
        `,
        py`
          def rnn_forward(xs, Wx, Wh, b, h0=None):
              h = np.zeros(len(Wh)) if h0 is None else h0
              estados = []
              for x in xs:
                  h = np.tanh(Wx @ np.atleast_1d(x) + Wh @ h + b)
                  estados.append(h)
              return estados

          hs = rnn_forward([1.0, 0.5, -1.0], Wx, Wh, b)
          exemplo = np.round(hs[-1], 4)
          print(exemplo)
          print([np.round(estado, 4).tolist() for estado in hs])
        `,
      ),
      dica: 'np.atleast_1d(x) faz de um número um vetor de tamanho 1. O produto de matriz por vetor é @, com a matriz à esquerda. O h de um passo entra no seguinte.',
      verificacao: py`
        _checar('o estado final bate com o exemplo resolvido: (−0,3730; 0,2313)',
                lambda: np.allclose(exemplo, [-0.3730, 0.2313], rtol=0, atol=1e-4))
        _checar('e o primeiro estado também: (0,4621; −0,1974)',
                lambda: np.allclose(hs[0], [0.4621, -0.1974], rtol=0, atol=1e-4))
        _checar('três passos, três estados', lambda: len(hs) == 3)

        def _confere():
            r = _rng('confere')
            xs, Wx, Wh, b, h0 = (r.normal(0, 0.5, formato) for formato in [(2, 2), (3, 2), (3, 3), 3, 3])
            h1 = np.tanh(Wx @ xs[0] + Wh @ h0 + b)
            h2 = np.tanh(Wx @ xs[1] + Wh @ h1 + b)
            return np.allclose(rnn_forward(list(xs), Wx, Wh, b, h0), [h1, h2], atol=1e-4)
        _checar('rnn_forward confere com outros pesos, vetores na entrada e um h0', _confere)
      `,
    },
    {
      titulo: 'Quantos parâmetros',
      enunciado: html`
        <p>
          Com entrada de tamanho i e estado de tamanho h, um bloco tem h·(h + i) pesos e h vieses. A <code>'rnn'</code> tem
          1 bloco, a <code>'gru'</code> tem 3 e a <code>'lstm'</code>, 4. O PyTorch guarda dois vetores de viés por bloco:
          lá, são 2h vieses. Crie:
        </p>
        <ul>
          <li>
            <strong><code>parametros(tipo, i, h, pytorch=False)</code></strong>: devolve o total de parâmetros da camada;
          </li>
          <li>
            <strong><code>contagem</code></strong>: um dicionário que leva a tupla <code>(tipo, i, h, pytorch)</code> ao
            total. São 12 chaves: os três tipos, com (i, h) igual a (3, 4) e a (100, 128), e <code>pytorch</code> igual a
            <code>False</code> e a <code>True</code>.
          </li>
        </ul>
        <p>Repare no que não entra na conta: o comprimento da sequência.</p>
      `,
      esqueleto: '',
      codigo: py`
        def parametros(tipo, i, h, pytorch=False):
            blocos = {'rnn': 1, 'gru': 3, 'lstm': 4}[tipo]
            vieses = 2 * h if pytorch else h
            return blocos * (h * (h + i) + vieses)

        contagem = {(tipo, i, h, pytorch): parametros(tipo, i, h, pytorch)
                    for tipo in ['rnn', 'gru', 'lstm']
                    for i, h in [(3, 4), (100, 128)]
                    for pytorch in [False, True]}
        print(contagem)
      `,
      dica: "Guarde o número de blocos de cada tipo num dicionário. Os vieses também se multiplicam por ele. Uma das chaves de contagem é ('lstm', 3, 4, True).",
      verificacao: py`
        _checar('as contas do texto: 32, 96 e 128',
                lambda: [contagem[(t, 3, 4, False)] for t in ['rnn', 'gru', 'lstm']] == [32, 96, 128])
        _checar('nn.LSTM(3, 4) do PyTorch tem 144', lambda: contagem[('lstm', 3, 4, True)] == 144)
        _checar('a LSTM tem 4 vezes os parâmetros da RNN',
                lambda: contagem[('lstm', 100, 128, False)] == 4 * contagem[('rnn', 100, 128, False)])
        _checar('parametros e contagem conferem nas 12 combinações',
                lambda: all(contagem[(t, i, h, p)] == parametros(t, i, h, p) == k * h * (h + i + 1 + p)
                            for t, k in [('rnn', 1), ('gru', 3), ('lstm', 4)]
                            for i, h in [(3, 4), (100, 128)] for p in [False, True]))
      `,
    },
    {
      titulo: 'O gradiente que volta no tempo',
      enunciado: html`
        <p>
          Quanto de uma pequena mudança no estado do passo 0 chega ao passo 20? A resposta está na matriz J = ∂h(20)/∂h(0), a
          mesma pela qual o gradiente volta. Uma matriz ortogonal gira um vetor sem mudar o tamanho dele. Multiplicada por ρ,
          ela o estica exatamente ρ vezes: é o Wh ideal para a experiência. Crie:
        </p>
        <ul>
          <li>
            <strong><code>ortogonal(h, semente=0)</code></strong>: o fator Q de <code>np.linalg.qr</code> da matriz
            <code>_rng('ortogonal', h, semente).standard_normal((h, h))</code>. O <code>_rng</code>, que já existe, devolve
            um gerador cuja semente vem dos argumentos.
          </li>
          <li>
            <strong><code>ganho_no_tempo(rho, T=20, h=16, escala_x=0.0)</code></strong>: usa Wh = ρ·<code>ortogonal(h)</code>
            e um só gerador, <code>r = _rng('entradas', T, h, escala_x)</code>. O estado começa em zeros, e J, na identidade.
            Em cada um dos T passos, nesta ordem:
            <ol>
              <li>estado ← tanh(Wh·estado + <code>escala_x * r.standard_normal(h)</code>);</li>
              <li>J ← diag(1 − estado²)·Wh·J, com produtos de matrizes.</li>
            </ol>
            Devolve, como <code>float</code>, a norma espectral de J, <code>np.linalg.norm(J, 2)</code>: o máximo que J
            estica um vetor.
          </li>
          <li>
            <strong><code>ganho</code></strong>: um dicionário que leva <code>(rho, escala_x)</code> a esse valor, para ρ em
            <code>[0.5, 0.9, 1.0, 1.5]</code> e <code>escala_x</code> em <code>[0.0, 2.0]</code>. Escreva <code>2.0</code>,
            e não <code>2</code>: a semente seria outra.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def ortogonal(h, semente=0):
            Q, _ = np.linalg.qr(_rng('ortogonal', h, semente).standard_normal((h, h)))
            return Q

        def ganho_no_tempo(rho, T=20, h=16, escala_x=0.0):
            Wh = rho * ortogonal(h)
            r = _rng('entradas', T, h, escala_x)
            estado, J = np.zeros(h), np.eye(h)
            for _ in range(T):
                estado = np.tanh(Wh @ estado + escala_x * r.standard_normal(h))
                J = np.diag(1 - estado ** 2) @ Wh @ J
            return float(np.linalg.norm(J, 2))

        ganho = {(rho, escala_x): ganho_no_tempo(rho, escala_x=escala_x)
                 for rho in [0.5, 0.9, 1.0, 1.5] for escala_x in [0.0, 2.0]}
        print({caso: f'{valor:.2e}' for caso, valor in ganho.items()})
      `,
      dica: 'Sem entrada, o estado fica em zero, a derivada da tanh vale 1 e o ganho é exatamente ρ²⁰: use isso para conferir. np.diag(v) monta a matriz diagonal, e np.eye(h), a identidade.',
      verificacao: py`
        _checar('com ρ = 0,5 e sem entrada, o ganho é 0,5²⁰ ≈ 9,5 × 10⁻⁷',
                lambda: abs(ganho[(0.5, 0.0)] - 0.5 ** 20) < 1e-12)
        _checar('com ρ = 1,5, explode: 1,5²⁰ ≈ 3.325', lambda: abs(ganho[(1.5, 0.0)] - 1.5 ** 20) < 1e-6)
        _checar('com a tanh saturada, até ρ = 1 perde o sinal', lambda: ganho[(1.0, 2.0)] < 1e-4 < ganho[(1.0, 0.0)])
        _checar('ganho confere nos outros casos: com ρ = 1,5 e entradas grandes, é 0,0054',
                lambda: np.allclose([ganho[caso] for caso in [(0.9, 0.0), (0.5, 2.0), (0.9, 2.0), (1.0, 2.0), (1.5, 2.0)]],
                                    [0.1216, 2.429e-12, 3.739e-7, 2.494e-6, 0.005438], rtol=0.01, atol=0))
      `,
    },
    {
      titulo: 'A esteira da LSTM',
      enunciado: html`
        <p>
          Agora, um passo de LSTM em que a entrada e o estado têm um número só. O dicionário <code>P</code> traz, para cada
          portão, a tupla (peso de h, peso de x, viés). Escreva <strong><code>lstm_passo(x, h, c, P)</code></strong>:
        </p>
        <ol>
          <li>para cada portão, z = peso de h · h + peso de x · x + viés;</li>
          <li>f, i e o são <code>sig</code> do seu z; o candidato g é a tanh do dele;</li>
          <li>c ← f·c + i·g e, com a célula nova, h ← o·tanh(c);</li>
          <li>
            devolva <code>(h, c, portoes)</code>, em que <code>portoes</code> é um dicionário com as chaves <code>'f'</code>,
            <code>'i'</code>, <code>'g'</code> e <code>'o'</code>.
          </li>
        </ol>
        <p>
          Guarde o resultado de <code>lstm_passo(1.0, 0.5, 0.8, P)</code> em <strong><code>h_novo</code></strong>,
          <strong><code>c_novo</code></strong> e <strong><code>portoes</code></strong>.
        </p>
        <p>
          Pela esteira da célula, o gradiente é multiplicado só por f a cada passo. Crie
          <strong><code>caminho_celula</code></strong>, um dicionário que leva cada f de <code>[0.5, 0.9, 0.99]</code> à
          fração do gradiente que sobra depois de 20 passos.
        </p>
      `,
      ...continuar(
        py`
          # portão: (peso de h, peso de x, viés)
          P = {'f': (1.0, 0.5, 0.0), 'i': (0.5, 1.0, -1.0), 'g': (1.0, 1.0, 0.0), 'o': (1.0, 0.5, 0.0)}
        `,
        py`
          def lstm_passo(x, h, c, P):
              z = {nome: peso_h * h + peso_x * x + vies for nome, (peso_h, peso_x, vies) in P.items()}
              f, i, g, o = sig(z['f']), sig(z['i']), np.tanh(z['g']), sig(z['o'])
              c = f * c + i * g
              h = o * np.tanh(c)
              return h, c, {'f': f, 'i': i, 'g': g, 'o': o}

          h_novo, c_novo, portoes = lstm_passo(1.0, 0.5, 0.8, P)
          caminho_celula = {f: f ** 20 for f in [0.5, 0.9, 0.99]}
          print(f'h = {h_novo:.4f}, c = {c_novo:.4f}')
          print({nome: round(float(valor), 4) for nome, valor in portoes.items()})
          print(caminho_celula)
        `,
      ),
      dica: 'Os quatro z usam o h antigo. Só g passa pela tanh. Multiplicar 20 vezes por f é elevar f a 20.',
      verificacao: py`
        _checar('a conta do texto: c = 1,0937 e h = 0,5835',
                lambda: abs(c_novo - 1.0937) < 1e-4 and abs(h_novo - 0.5835) < 1e-4)
        _checar('os portões batem com a tabela',
                lambda: all(abs(portoes[nome] - valor) < 1e-4 for nome, valor in zip('fig', [0.7311, 0.5622, 0.9051])))
        _checar('com f = 0,99, 82% do gradiente atravessa 20 passos; com 0,5, quase nada',
                lambda: abs(caminho_celula[0.99] - 0.8179) < 1e-4 and caminho_celula[0.5] < 1e-6)

        def _confere():
            outro = {'f': (0.3, -0.8, 1.0), 'i': (-0.6, 0.4, 0.2), 'g': (0.9, 0.7, -0.5), 'o': (0.2, 1.1, -0.4)}
            h, c, portoes = lstm_passo(-0.7, 0.4, 1.5, outro)
            f, i, g, o = sig(1.68), sig(-0.32), np.tanh(-0.63), sig(-1.09)
            celula = 1.5 * f + i * g
            return np.allclose([h, c] + [portoes[nome] for nome in 'figo'],
                               [o * np.tanh(celula), celula, f, i, g, o], atol=1e-4)
        _checar('lstm_passo confere com outros pesos, em que f e o são diferentes', _confere)
      `,
    },
    {
      titulo: 'Janelas deslizantes e o corte no tempo',
      enunciado: html`
        <p>
          Uma série ainda não é um conjunto de treino. Escreva <strong><code>janelas(serie, w)</code></strong>, que recebe
          uma lista ou um array de N valores e devolve dois arrays, <code>(X, y)</code>. A linha k de X traz os w valores que
          começam na posição k, contada de 0. O alvo dela, <code>y[k]</code>, é o valor da posição k + w. Depois crie:
        </p>
        <ul>
          <li>
            <strong><code>SERIE</code></strong> = <code>serie_senoide(400)</code>, e <strong><code>X</code></strong> e
            <strong><code>y</code></strong>, as janelas de 10 valores dela;
          </li>
          <li>
            <strong><code>CORTE</code></strong> = 300. As 300 primeiras janelas vão para <strong><code>X_TR</code></strong> e
            <strong><code>Y_TR</code></strong>; as outras, para <strong><code>X_TE</code></strong> e
            <strong><code>Y_TE</code></strong>. Não embaralhe;
          </li>
          <li>
            <strong><code>janela</code></strong>, um dicionário com quatro chaves:
            <ul>
              <li><code>'exemplos'</code>: o número de janelas;</li>
              <li>
                <code>'ultimo_alvo_treino'</code> e <code>'primeiro_alvo_teste'</code>: a posição desses dois alvos em
                <code>SERIE</code>, e não o valor deles;
              </li>
              <li><code>'exemplo_texto'</code>: o par que <code>janelas([120, 135, 128, 150, 162], 3)</code> devolve.</li>
            </ul>
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def janelas(serie, w):
            serie = np.asarray(serie)
            return np.array([serie[k:k + w] for k in range(len(serie) - w)]), serie[w:]

        SERIE = serie_senoide(400)
        X, y = janelas(SERIE, 10)
        CORTE = 300
        X_TR, Y_TR = X[:CORTE], y[:CORTE]
        X_TE, Y_TE = X[CORTE:], y[CORTE:]
        janela = {
            'exemplos': len(X),
            'ultimo_alvo_treino': CORTE - 1 + 10,
            'primeiro_alvo_teste': CORTE + 10,
            'exemplo_texto': janelas([120, 135, 128, 150, 162], 3),
        }
        print(janela)
      `,
      dica: 'A janela k é serie[k:k + w], e a última precisa deixar um valor para ser o alvo. A última janela do treino é a de número CORTE − 1; o alvo dela fica 10 posições adiante.',
      verificacao: py`
        _checar('N − w exemplos: 390', lambda: janela['exemplos'] == 390)
        _checar('o exemplo do texto: (120, 135, 128) → 150 e (135, 128, 150) → 162',
                lambda: np.array_equal(janela['exemplo_texto'][0], [[120, 135, 128], [135, 128, 150]])
                and np.array_equal(janela['exemplo_texto'][1], [150, 162]))
        _checar('todo alvo de treino vem antes de todo alvo de teste',
                lambda: janela['ultimo_alvo_treino'] < janela['primeiro_alvo_teste'] and len(X_TE) == 90)
        _serie = serie_senoide(400)
        _X = np.array([_serie[_k:_k + 10] for _k in range(390)])
        _checar('o corte confere: as 300 primeiras janelas no treino e as 90 últimas no teste, em ordem',
                lambda: all(np.shape(dado) == certo.shape and np.allclose(dado, certo) for dado, certo in
                            [(X_TR, _X[:300]), (Y_TR, _serie[10:310]), (X_TE, _X[300:]), (Y_TE, _serie[310:])]))
        _checar('as posições conferem: os alvos do treino vão até a 309, e os do teste começam na 310',
                lambda: (janela['ultimo_alvo_treino'], janela['primeiro_alvo_teste']) == (309, 310))
      `,
    },
    {
      titulo: 'A RNN contra as linhas de base',
      enunciado: html`
        <p>
          Um erro sozinho não diz se o modelo é bom. Compare a RNN com duas linhas de base, ou baselines. Escreva
          <strong><code>mse(a, b)</code></strong>, a média das diferenças ao quadrado, como <code>float</code>. Depois ajuste,
          só com o treino:
        </p>
        <ul>
          <li>
            a regressão linear: <strong><code>A</code></strong> é <code>X_TR</code> com uma coluna de uns no fim, e
            <strong><code>coef</code></strong> são os 11 coeficientes de <code>np.linalg.lstsq(A, Y_TR, rcond=None)</code>;
          </li>
          <li>
            a RNN: <strong><code>prever_rnn</code></strong> e <strong><code>hist_rnn</code></strong>, a função de previsão e
            a perda de cada época, vêm de
            <code>treinar_recorrente('rnn', X_TR[:, :, None], Y_TR, oculto=8, epocas=200, lr=0.02, tarefa='regressao')</code>.
            O <code>None</code> faz de cada janela uma sequência de 10 passos com uma entrada; <code>prever_rnn</code> espera
            o mesmo formato.
          </li>
        </ul>
        <p>
          Crie o dicionário <strong><code>previsao</code></strong>, sem arredondar, com o erro no teste de
          <code>'persistencia'</code> (repetir o último valor da janela), <code>'linear'</code> e <code>'rnn'</code>.
          Acrescente <code>'piso_ruido'</code>, igual a 0,05²: o erro esperado de quem acerta a senoide e só erra o ruído.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def mse(a, b):
            return float(np.mean((np.asarray(a) - np.asarray(b)) ** 2))

        A = np.column_stack([X_TR, np.ones(len(X_TR))])
        coef = np.linalg.lstsq(A, Y_TR, rcond=None)[0]
        prever_rnn, hist_rnn = treinar_recorrente(
            'rnn', X_TR[:, :, None], Y_TR, oculto=8, epocas=200, lr=0.02, tarefa='regressao')
        previsao = {
            'persistencia': mse(X_TE[:, -1], Y_TE),
            'linear': mse(X_TE @ coef[:-1] + coef[-1], Y_TE),
            'rnn': mse(prever_rnn(X_TE[:, :, None]), Y_TE),
            'piso_ruido': 0.05 ** 2,
        }
        print({nome: round(erro, 5) for nome, erro in previsao.items()})
      `,
      dica: 'lstsq devolve quatro coisas, e os coeficientes são a primeira. Para prever, o teste também precisa da coluna de uns. A persistência é X_TE[:, -1].',
      verificacao: py`
        _checar('as duas aprendidas batem a persistência',
                lambda: previsao['linear'] < previsao['persistencia'] and previsao['rnn'] < previsao['persistencia'])
        _checar('a regressão linear na janela ganha da RNN nesta série', lambda: previsao['linear'] < previsao['rnn'])
        _checar('ninguém passa do piso do ruído', lambda: min(previsao['linear'], previsao['rnn']) > previsao['piso_ruido'])
        _checar('a persistência e o piso conferem: 0,0096 no teste e 0,0025',
                lambda: abs(previsao['persistencia'] - 0.00959) < 3e-5 and abs(previsao['piso_ruido'] - 0.0025) < 1e-9)
        _checar('a regressão confere: 11 coeficientes ajustados no treino, erro de 0,0037 no teste',
                lambda: len(coef) == 11 and abs(previsao['linear'] - 0.00368) < 3e-5)
        _checar('a RNN confere: 200 épocas no treino, erro de 0,0053 no teste',
                lambda: len(hist_rnn) == 200 and abs(previsao['rnn'] - 0.00525) < 6e-5)
      `,
    },
    {
      titulo: 'Quando só a ordem importa',
      enunciado: html`
        <p>
          <code>ordenadas</code> devolve sequências de 8 valores, de formato (n, 8, 1), e as classes: 1 se a sequência sobe, 0
          se desce. Os valores das duas classes são sorteados do mesmo jeito. Só a ordem as separa. Crie:
        </p>
        <ul>
          <li>
            <strong><code>X_ORD</code></strong>, <strong><code>Y_ORD</code></strong> = <code>ordenadas(200)</code>, o treino, e
            <strong><code>X_ORD_TE</code></strong>, <strong><code>Y_ORD_TE</code></strong> =
            <code>ordenadas(400, semente=1)</code>, o teste;
          </li>
          <li>
            <strong><code>resumo(X)</code></strong>: recebe o formato (n, 8, 1) e devolve (n, 5). As colunas são, nesta ordem,
            a média, o desvio padrão (o de <code>np.std</code>, que divide por 8), o mínimo e o máximo de cada sequência, e a
            constante 1;
          </li>
          <li>
            <strong><code>coef_r</code></strong>: os coeficientes de mínimos quadrados de <code>resumo(X_ORD)</code> contra
            <code>2 * Y_ORD - 1</code>. Esse modelo diz "classe 1" quando o escore <code>resumo(X) @ coef_r</code> é positivo;
          </li>
          <li>
            <strong><code>prever_ord</code></strong>: a função de previsão de
            <code>treinar_recorrente('rnn', X_ORD, Y_ORD, oculto=8, epocas=100, lr=0.03)</code>. Ela dá probabilidades; acima
            de 0,5, é classe 1;
          </li>
          <li>
            <strong><code>ordem</code></strong>: um dicionário com a acurácia no teste, de 0 a 1, de <code>'resumo'</code> e de
            <code>'rnn'</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        X_ORD, Y_ORD = ordenadas(200)
        X_ORD_TE, Y_ORD_TE = ordenadas(400, semente=1)

        def resumo(X):
            v = X[:, :, 0]
            return np.column_stack([v.mean(axis=1), v.std(axis=1), v.min(axis=1), v.max(axis=1), np.ones(len(v))])

        coef_r = np.linalg.lstsq(resumo(X_ORD), 2 * Y_ORD - 1, rcond=None)[0]
        prever_ord, _ = treinar_recorrente('rnn', X_ORD, Y_ORD, oculto=8, epocas=100, lr=0.03)
        ordem = {
            'resumo': float(np.mean((resumo(X_ORD_TE) @ coef_r > 0) == Y_ORD_TE)),
            'rnn': float(np.mean((prever_ord(X_ORD_TE) > 0.5) == Y_ORD_TE)),
        }
        print(ordem)
      `,
      dica: 'X[:, :, 0] tira o último eixo; depois, cada resumo se calcula com axis=1. treinar_recorrente devolve um par, e a função de previsão é o primeiro elemento.',
      verificacao: py`
        _checar('quem só vê o resumo fica perto do acaso', lambda: ordem['resumo'] < 0.6)
        _checar('a RNN, que lê na ordem, acerta quase tudo', lambda: ordem['rnn'] > 0.95)
        _X, _y = ordenadas(400, semente=1)
        _checar('resumo confere: média, desvio padrão, mínimo, máximo e 1',
                lambda: np.allclose(resumo(_X), [[v.mean(), v.std(), v.min(), v.max(), 1] for v in _X]))
        _checar('ordem confere: no teste, o resumo acerta 53,5%, e a acurácia da RNN é a de prever_ord',
                lambda: abs(ordem['resumo'] - 0.535) < 0.006
                and abs(ordem['rnn'] - np.mean((np.asarray(prever_ord(_X)) > 0.5) == _y)) < 0.006)
        _checar('coef_r confere: ajustado no treino, contra alvos −1 e 1',
                lambda: np.allclose(np.ravel(coef_r), [0.642, 0.247, -0.059, -0.314, 0.132], atol=0.005))
        # Quase toda rede acerta o teste. É em sequências constantes, sem resposta certa, que dois treinos discordam.
        _constantes = np.array([np.full((8, 1), _valor) for _valor in [-1.0, 0.0, 1.0]])
        _checar('prever_ord confere: é a RNN do enunciado, ajustada só no treino',
                lambda: np.allclose(prever_ord(_constantes), [0.016, 0.019, 0.982], atol=0.03))
      `,
    },
    {
      titulo: 'Preenchimento e máscara',
      enunciado: html`
        <p>
          Para caber num lote com outras mais longas, uma sequência curta é preenchida com zeros. A rede não sabe que eles são
          enchimento. Quem avisa é a máscara: 1 nos passos de verdade, 0 nos outros.
        </p>
        <p>
          Escreva <strong><code>rnn_mascarada(xs, mascara, Wx, Wh, b)</code></strong>. Ela faz as contas de
          <code>rnn_forward</code> a partir do estado zero, mas deixa o estado como está em todo passo de máscara 0, e devolve
          só o último estado. Crie as listas <strong><code>curta</code></strong> = <code>[1.0, 0.5, -1.0]</code> e
          <strong><code>preenchida</code></strong>, que é <code>curta</code> seguida de três zeros. Com os pesos da etapa 1,
          guarde três estados finais, sem arredondar, no dicionário <strong><code>padding</code></strong>:
        </p>
        <ul>
          <li><code>'sem_preencher'</code>: o de <code>rnn_forward</code> em <code>curta</code>;</li>
          <li><code>'preenchida_sem_mascara'</code>: o de <code>rnn_forward</code> em <code>preenchida</code>;</li>
          <li>
            <code>'preenchida_com_mascara'</code>: o de <code>rnn_mascarada</code> em <code>preenchida</code>, com a máscara
            <code>[1, 1, 1, 0, 0, 0]</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def rnn_mascarada(xs, mascara, Wx, Wh, b):
            h = np.zeros(len(Wh))
            for x, vale in zip(xs, mascara):
                novo = np.tanh(Wx @ np.atleast_1d(x) + Wh @ h + b)
                h = np.where(vale, novo, h)
            return h

        curta = [1.0, 0.5, -1.0]
        preenchida = curta + [0.0, 0.0, 0.0]
        padding = {
            'sem_preencher': rnn_forward(curta, Wx, Wh, b)[-1],
            'preenchida_sem_mascara': rnn_forward(preenchida, Wx, Wh, b)[-1],
            'preenchida_com_mascara': rnn_mascarada(preenchida, [1, 1, 1, 0, 0, 0], Wx, Wh, b),
        }
        for nome, estado in padding.items():
            print(nome, np.round(estado, 4))
      `,
      dica: 'Multiplicar a entrada pela máscara não adianta: ela já é zero. Calcule o estado novo em todo passo e escolha, pela máscara, entre ele e o antigo.',
      verificacao: py`
        _checar('sem máscara, os zeros mudam o resumo da sequência',
                lambda: np.abs(np.subtract(padding['preenchida_sem_mascara'], padding['sem_preencher'])).max() > 0.1)
        _checar('com máscara, o resultado é o mesmo da sequência sem preencher',
                lambda: np.allclose(padding['preenchida_com_mascara'], padding['sem_preencher']))
        _checar('padding confere: (−0,3730; 0,2313) sem preencher e (0,0581; 0,2523) sem máscara',
                lambda: np.allclose(padding['sem_preencher'], [-0.3730, 0.2313], atol=1e-4)
                and np.allclose(padding['preenchida_sem_mascara'], [0.0581, 0.2523], atol=1e-4))
        _pesos = np.array([[0.5], [-0.3]]), np.array([[0.4, 0.2], [-0.1, 0.6]]), np.array([0.0, 0.1])
        _checar('rnn_mascarada confere: pula os passos de máscara 0, onde estiverem, e lê um zero de máscara 1',
                lambda: np.allclose(rnn_mascarada([9.0, 1.0, 9.0, 0.0, -1.0, 9.0], [0, 1, 0, 1, 1, 0], *_pesos),
                                    rnn_forward([1.0, 0.0, -1.0], *_pesos)[-1], atol=1e-4))
      `,
    },
  ],
});
