/*
 * Builds an eight-stage Python exercise in which a learner writes a convolution, studies its
 * properties and compares a small CNN with an MLP. One Python block supplies the image generator
 * and both training functions, and each stage pairs a Portuguese statement and hint with solution
 * code and checks. Stages share Python names: the networks trained in stage 6 are reused in stages
 * 7 and 8, so order matters. The exported measurements are partly interpolated into the checks,
 * which ties them to the seeds, defaults and training arithmetic. Changing any of those means
 * measuring again.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * The ReLU comes after the global maximum in the CNN, which gives the same value as before it.
 * Training gathers only each map's winning window, and a bias shifts a whole map equally, so
 * argmax can skip it. Adam counts t from 1 because t = 0 would make its bias corrections divide by
 * zero; with G = 0.5, the first step is about lr. All gradients are computed before any parameter
 * changes. W has 9 weights per filter, so images need one channel. Patterns must fit: with
 * lado=10, the last starting column is 7, covering 7 to 9.
 */
const SETUP = py`
  import math
  import zlib

  import numpy as np

  ${RNG}

  CRUZ = np.array([[0., 1, 0], [1, 1, 1], [0, 1, 0]])
  XIS = np.array([[1., 0, 1], [0, 1, 0], [1, 0, 1]])

  def padroes(n, colunas=(0, 9), lado=12, ruido=0.3, semente=0):
      """Imagens com ruído e uma cruz (classe 0) ou um xis (classe 1), com o lado esquerdo numa das colunas dadas."""
      r = _rng('padroes', n, colunas, lado, ruido, semente)
      X = r.normal(0, ruido, (n, 1, lado, lado))
      for i in range(n):
          a = r.randint(0, lado - 2)
          b = r.randint(colunas[0], colunas[1] + 1)
          X[i, 0, a:a + 3, b:b + 3] += XIS if i % 2 else CRUZ
      return X, (np.arange(n) % 2).astype(float)

  def _janelas(X, k=3):
      """De (N, C, H, W) para (N, posições, C·k·k): cada janela k × k vira uma linha."""
      janelas = np.lib.stride_tricks.sliding_window_view(X, (k, k), axis=(2, 3))
      return janelas.transpose(0, 2, 3, 1, 4, 5).reshape(len(X), -1, X.shape[1] * k * k)

  def _sigmoide(z):
      return 1 / (1 + np.exp(-z))

  def _adam(P, gradientes, epocas, lr):
      """Ajusta no lugar os parâmetros de P; gradientes() devolve um dicionário com as mesmas chaves."""
      m = dict.fromkeys(P, 0.0)
      s = dict.fromkeys(P, 0.0)
      for t in range(1, epocas + 1):
          for nome, G in gradientes().items():
              m[nome] = 0.9 * m[nome] + 0.1 * G
              s[nome] = 0.999 * s[nome] + 0.001 * G ** 2
              P[nome] -= lr * (m[nome] / (1 - 0.9 ** t)) / (np.sqrt(s[nome] / (1 - 0.999 ** t)) + 1e-8)

  def treinar_cnn(X, y, filtros=8, epocas=150, lr=0.03, semente=0):
      """Conv 3 × 3, ReLU, máximo global e camada linear. Devolve os parâmetros e a função prever."""
      r = _rng('cnn', filtros, semente)
      P = {'W': r.normal(0, math.sqrt(2 / 9), (filtros, 9)), 'b': np.zeros(filtros),
           'v': r.normal(0, math.sqrt(1 / filtros), filtros), 'c': np.zeros(1)}
      J = _janelas(X)
      imagens = np.arange(len(X))[:, None]

      def gradientes():
          # Só a janela que deu o máximo de cada mapa recebe gradiente. O viés não muda qual é ela.
          vencedoras = J[imagens, (P['W'] @ J.transpose(0, 2, 1)).argmax(axis=2)]
          zmax = (vencedoras * P['W']).sum(axis=2) + P['b']
          g = np.maximum(zmax, 0)
          d = (_sigmoide(g @ P['v'] + P['c']) - y) / len(y)
          dz = d[:, None] * P['v'] * (zmax > 0)
          return {'W': (dz[:, :, None] * vencedoras).sum(axis=0), 'b': dz.sum(axis=0), 'v': g.T @ d, 'c': d.sum()}

      _adam(P, gradientes, epocas, lr)

      def prever(Xn):
          g = np.maximum((_janelas(Xn) @ P['W'].T + P['b']).max(axis=1), 0)
          return _sigmoide(g @ P['v'] + P['c'])

      return {**P, 'W': P['W'].reshape(filtros, 1, 3, 3)}, prever

  def treinar_mlp(X, y, ocultos=32, epocas=150, lr=0.01, semente=0):
      """A imagem achatada, uma camada oculta com ReLU e a saída. Devolve os parâmetros e a função prever."""
      r = _rng('mlp', ocultos, semente)
      X = X.reshape(len(X), -1)
      n = X.shape[1]
      P = {'W1': r.normal(0, math.sqrt(2 / n), (n, ocultos)), 'b1': np.zeros(ocultos),
           'W2': r.normal(0, math.sqrt(1 / ocultos), ocultos), 'b2': np.zeros(1)}

      def forward(Xn):
          h = np.maximum(Xn @ P['W1'] + P['b1'], 0)
          return h, _sigmoide(h @ P['W2'] + P['b2'])

      def gradientes():
          h, p = forward(X)
          d = (p - y) / len(y)
          dh = d[:, None] * P['W2'] * (h > 0)
          return {'W1': X.T @ dh, 'b1': dh.sum(axis=0), 'W2': h.T @ d, 'b2': d.sum()}

      _adam(P, gradientes, epocas, lr)
      return P, lambda Xn: forward(Xn.reshape(len(Xn), -1))[1]
`;

/** O que o artigo cita do projeto. Os deslocamentos são de 1 e de 2 pixels. */
export const medidas = {
  igualDepoisDoPooling: [0.87, 0.71],
  /** As mesmas comparações, só onde algum dos dois mapas não é zero: quantos valores são iguais, de quantos. */
  acesos: {
    semPooling: [
      [0, 53],
      [0, 53],
    ],
    comPooling: [
      [9, 22],
      [1, 30],
    ],
  },
  parametros: { cnn: 89, mlp: 3265 },
  treino: { cnn: 1, mlp: 1 },
  teste: { cnn: 1, mlp: 0.865 },
  deslocado: { cnn: 0.9725, mlp: 0.545 },
  poucos: { cnn: 0.99, mlp: 0.57 },
  filtro: [
    [1.64, -0.7, 1.89],
    [-1.23, 0.62, -0.32],
    [1.86, -0.62, 1.29],
  ],
  cosseno: 0.89,
} as const;

/** Diz se um par (imagens, rótulos) é o que `padroes` dá com estes argumentos. */
const REF_IMAGENS = py`
  def _sao(X, y, n, colunas, semente):
      _X, _y = padroes(n, colunas=colunas, lado=10, ruido=0.2, semente=semente)
      return np.shape(X) == _X.shape and np.allclose(X, _X) and np.array_equal(y, _y)
`;

/**
 * Checks run against names the learner defines, so renaming one in a solution means changing its
 * statement, checks and later stages. In conv2d, slices are cut to the output size: side 7, k = 3
 * and stride 2 give 3 stops, but an uncut slice from 0 would hold 4 pixels and break the sum. In
 * campo, r grows before salto: conv, pool, conv, pool, conv gives 3, 4, 8, 10, 18. The
 * learned-filter checks expect index 2, written by hand beside the interpolated measurements, so
 * update both together. Tolerances on 400 images are counted in steps of 0.0025.
 */
export default montarProjeto({
  prefixo: 'pcnn',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A convolução, com padding e stride',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma imagem cheia de ruído esconde uma cruz (+) ou um xis (×), de 3 × 3 pixels, em algum
          lugar. Qual dos dois? Você vai escrever a convolução, medir o que ela tem de especial e pôr uma CNN de 89 parâmetros
          para disputar com um MLP de 3.265.
        </p>
        <p>
          Já existem o <code>np</code>, os padrões <code>CRUZ</code> e <code>XIS</code>, o gerador de imagens
          <code>padroes</code> e as funções <code>treinar_cnn</code> e <code>treinar_mlp</code>, que entram na etapa 6.
        </p>
        <p><strong>Esta etapa:</strong> a peça de que tudo depende. Crie:</p>
        <ul>
          <li>
            <strong><code>tamanho_saida(n, k, p=0, s=1)</code></strong>: o inteiro ⌊(n + 2p − k)/s⌋ + 1;
          </li>
          <li>
            <strong><code>conv2d(x, W, b=None, stride=1, pad=0)</code></strong>: <code>x</code> tem formato (canais, altura,
            largura) e nem sempre é quadrada; <code>W</code>, (filtros, canais, k, k). Cerque cada canal com <code>pad</code>
            zeros de cada lado e deslize os filtros, sem virá-los, de <code>stride</code> em <code>stride</code> pixels. Em cada
            parada, some os produtos de todos os canais. Se houver <code>b</code>, some <code>b[f]</code> ao mapa do filtro f.
            Devolva um array de formato (filtros, altura da saída, largura da saída);
          </li>
          <li>
            <strong><code>exemplo</code></strong>: o mapa, de formato (3, 3), de <code>BORDA_V</code> sobre <code>IMG</code>.
            <code>IMG[None]</code> acrescenta o eixo do canal, e <code>BORDA_V[None, None]</code>, os do filtro e do canal;
          </li>
          <li>
            <strong><code>formas</code></strong>: um dicionário com as chaves (n, k, p, s) iguais a (5, 3, 0, 1), (5, 3, 1, 1),
            (7, 3, 0, 2), (28, 5, 0, 1) e (224, 7, 3, 2). Para cada uma, sorteie com <code>_r.normal(size=...)</code> uma
            entrada (3, n, n) e filtros (2, 3, k, k), faça a convolução e guarde a tupla (lado que saiu, lado que
            <code>tamanho_saida</code> prevê).
          </li>
        </ul>
      `,
      ...continuar(
        py`
          IMG = np.array([[1, 2, 0, 1, 3],
                          [0, 1, 3, 1, 0],
                          [2, 1, 0, 2, 1],
                          [1, 0, 1, 3, 2],
                          [0, 2, 1, 0, 1]], dtype=float)
          BORDA_V = np.array([[1, 0, -1]] * 3, dtype=float)
          _r = _rng('formas')
        `,
        py`
          def tamanho_saida(n, k, p=0, s=1):
              return (n + 2 * p - k) // s + 1

          def conv2d(x, W, b=None, stride=1, pad=0):
              k = W.shape[2]
              altura = tamanho_saida(x.shape[1], k, pad, stride)
              largura = tamanho_saida(x.shape[2], k, pad, stride)
              x = np.pad(x, ((0, 0), (pad, pad), (pad, pad)))
              saida = np.zeros((len(W), altura, largura))
              for u in range(k):
                  for v in range(k):
                      # Os pixels que o peso (u, v) encontra, um em cada parada do filtro
                      fatia = x[:, u:u + stride * altura:stride, v:v + stride * largura:stride]
                      saida += np.tensordot(W[:, :, u, v], fatia, axes=1)
              return saida if b is None else saida + np.reshape(b, (-1, 1, 1))

          exemplo = conv2d(IMG[None], BORDA_V[None, None])[0]
          formas = {}
          for n, k, p, s in [(5, 3, 0, 1), (5, 3, 1, 1), (7, 3, 0, 2), (28, 5, 0, 1), (224, 7, 3, 2)]:
              mapas = conv2d(_r.normal(size=(3, n, n)), _r.normal(size=(2, 3, k, k)), stride=s, pad=p)
              formas[n, k, p, s] = (mapas.shape[1], tamanho_saida(n, k, p, s))
          print(exemplo)
          print(formas)
        `,
      ),
      dica: 'Faça o laço só nos k × k pesos (u, v), e não nas posições da saída. Na entrada já com a moldura, a fatia que começa em (u, v) e anda de stride em stride traz os pixels que esse peso encontra; corte-a no tamanho da saída. np.tensordot(W[:, :, u, v], fatia, axes=1) soma os canais. Em np.pad, o eixo dos canais leva (0, 0).',
      verificacao: py`
        def _conv_confere(stride, pad, com_vies):
            r = _rng('conferir', stride, pad)
            x, W, b = r.normal(size=(2, 7, 10)), r.normal(size=(4, 2, 3, 3)), r.normal(size=4)
            janelas = np.lib.stride_tricks.sliding_window_view(
                np.pad(x, ((0, 0), (pad, pad), (pad, pad))), (3, 3), axis=(1, 2))[:, ::stride, ::stride]
            certo = np.einsum('cijuv,fcuv->fij', janelas, W) + com_vies * b[:, None, None]
            obtido = conv2d(x, W, b if com_vies else None, stride=stride, pad=pad)
            return np.shape(obtido) == certo.shape and np.allclose(obtido, certo, atol=1e-4)

        _checar('o exemplo do texto: −4 no centro e o mapa inteiro igual',
                lambda: np.allclose(exemplo, [[0, 0, -1], [-1, -4, 1], [1, -2, -2]]))
        _checar('o lado da saída bate com a fórmula nas cinco linhas',
                lambda: len(formas) == 5 and all(saiu == previsto for saiu, previsto in formas.values())
                and formas[224, 7, 3, 2][0] == 112)
        _checar('padding "same" mantém o tamanho', lambda: tuple(formas[5, 3, 1, 1]) == (5, 5))
        _checar('conv2d confere numa entrada retangular, com vários canais e filtros, padding e stride',
                lambda: all(_conv_confere(stride, pad, False) for stride, pad in [(1, 0), (2, 0), (2, 1)]))
        _checar('conv2d confere com um viés por filtro', lambda: _conv_confere(1, 1, True))
      `,
    },
    {
      titulo: 'O filtro de borda',
      enunciado: html`
        <p>
          <code>QUADRADO</code> é uma imagem escura (0) de 16 × 16 com um quadrado claro (1) nas linhas e colunas de 4 a 11.
          Antes de rodar, pense: onde um filtro que faz "esquerda menos direita" vai responder? Crie:
        </p>
        <ul>
          <li>
            <strong><code>vertical</code></strong> e <strong><code>horizontal</code></strong>: os mapas, de formato (14, 14), de
            <code>BORDA_V</code> e da sua transposta sobre a imagem, sem padding;
          </li>
          <li>
            <strong><code>bordas</code></strong>: um dicionário. <code>'colunas_vertical'</code> é a lista das colunas em que
            <code>vertical</code> tem algum valor diferente de zero, e <code>'linhas_horizontal'</code>, a das linhas em que
            <code>horizontal</code> tem, as duas em ordem crescente e sem repetição. <code>'centro'</code>,
            <code>'esquerda'</code> e <code>'direita'</code> são os valores de <code>vertical</code> em [7, 7], [7, 3] e
            [7, 10].
          </li>
        </ul>
        <p>Repare no centro: a região mais clara da imagem dá a mesma resposta que o fundo. O filtro só vê mudança.</p>
      `,
      ...continuar(
        py`
          QUADRADO = np.zeros((16, 16))
          QUADRADO[4:12, 4:12] = 1
        `,
        py`
          vertical = conv2d(QUADRADO[None], BORDA_V[None, None])[0]
          horizontal = conv2d(QUADRADO[None], BORDA_V.T[None, None])[0]
          bordas = {
              'colunas_vertical': np.flatnonzero(vertical.any(axis=0)).tolist(),
              'linhas_horizontal': np.flatnonzero(horizontal.any(axis=1)).tolist(),
              'centro': float(vertical[7, 7]),
              'esquerda': float(vertical[7, 3]),
              'direita': float(vertical[7, 10]),
          }
          print(bordas)
        `,
      ),
      dica: 'np.nonzero(mapa) devolve dois arrays: as linhas e as colunas dos valores diferentes de zero. np.unique ordena e tira as repetições.',
      verificacao: py`
        _vertical = (_janelas(QUADRADO[None, None])[0] @ BORDA_V.ravel()).reshape(14, 14)
        _checar('o filtro vertical só responde nas duas bordas laterais',
                lambda: list(bordas['colunas_vertical']) == [2, 3, 10, 11])
        _checar('o horizontal, só nas bordas de cima e de baixo',
                lambda: list(bordas['linhas_horizontal']) == [2, 3, 10, 11])
        _checar('dentro do quadrado, a resposta é zero; nas bordas, o sinal diz de que lado está o claro',
                lambda: (bordas['centro'], bordas['esquerda'], bordas['direita']) == (0, -3, 3))
        _checar('vertical e horizontal conferem',
                lambda: np.allclose(vertical, _vertical) and np.allclose(horizontal, _vertical.T))
      `,
    },
    {
      titulo: 'O mapa anda junto; o pooling esquece',
      enunciado: html`
        <p>
          O que acontece com os mapas quando o objeto muda de lugar? <code>W_ALEAT</code> tem quatro filtros sorteados: o que
          você vai ver não depende de treino. Crie:
        </p>
        <ul>
          <li>
            <strong><code>maxpool(m, t=2)</code></strong>: recebe mapas de formato (filtros, altura, largura) e devolve o máximo
            de cada bloco t × t, sem sobreposição. Linhas e colunas do fim que não completam um bloco são descartadas;
          </li>
          <li>
            <strong><code>com_cruz(linha, coluna, lado=12)</code></strong>: zeros de formato (1, lado, lado), com a
            <code>CRUZ</code> no bloco 3 × 3 cujo canto de cima, à esquerda, é (linha, coluna);
          </li>
          <li>
            <strong><code>a</code></strong>: a ReLU de <code>conv2d(com_cruz(2, 2), W_ALEAT)</code>;
          </li>
          <li>
            <strong><code>translacao</code></strong>: um dicionário com as chaves d = 1 e d = 2. Chame de <code>b</code> a mesma
            conta, com a cruz em (2, 2 + d). Cada valor é um dicionário com três comparações:
            <ul>
              <li>
                <code>'mapa_desloca_junto'</code>: se <code>b</code> sem as d primeiras colunas é igual a <code>a</code> sem as
                d últimas (<code>np.allclose</code>);
              </li>
              <li>
                <code>'pool_igual'</code>: a fração, de 0 a 1, dos valores de <code>maxpool(b)</code> iguais aos de
                <code>maxpool(a)</code> (<code>np.isclose</code>), contando os quatro mapas;
              </li>
              <li><code>'maximo_global_igual'</code>: se o maior valor de cada um dos quatro mapas continua o mesmo.</li>
            </ul>
          </li>
        </ul>
        <p>
          Leia <code>'pool_igual'</code> com cuidado: a fração inclui o fundo, que é zero antes e depois. Imprima
          <code>maxpool(a)[0]</code> e veja quanto do mapa é fundo.
        </p>
      `,
      ...continuar(
        py`
          W_ALEAT = _rng('filtros-aleatorios').normal(size=(4, 1, 3, 3))
        `,
        py`
          def maxpool(m, t=2):
              filtros, altura, largura = m.shape[0], m.shape[1] // t, m.shape[2] // t
              blocos = m[:, :altura * t, :largura * t].reshape(filtros, altura, t, largura, t)
              return blocos.max(axis=(2, 4))

          def com_cruz(linha, coluna, lado=12):
              x = np.zeros((1, lado, lado))
              x[0, linha:linha + 3, coluna:coluna + 3] = CRUZ
              return x

          a = np.maximum(conv2d(com_cruz(2, 2), W_ALEAT), 0)
          translacao = {}
          for d in (1, 2):
              b = np.maximum(conv2d(com_cruz(2, 2 + d), W_ALEAT), 0)
              translacao[d] = {
                  'mapa_desloca_junto': np.allclose(b[:, :, d:], a[:, :, :-d]),
                  'pool_igual': float(np.isclose(maxpool(b), maxpool(a)).mean()),
                  'maximo_global_igual': np.allclose(b.max(axis=(1, 2)), a.max(axis=(1, 2))),
              }
          print(translacao)
        `,
      ),
      dica: 'Depois de cortar as sobras, um reshape para (filtros, altura // t, t, largura // t, t) põe cada bloco nos eixos 2 e 4. As colunas são o último eixo: b[:, :, d:] e a[:, :, :-d].',
      verificacao: py`
        _m = _rng('conferir').normal(size=(2, 7, 9))
        _blocos = lambda t: np.lib.stride_tricks.sliding_window_view(_m, (t, t), axis=(1, 2))[:, ::t, ::t]
        _checar('a convolução é equivariante: o mapa anda junto com a cruz',
                lambda: all(np.all(translacao[d]['mapa_desloca_junto']) for d in (1, 2)))
        _checar('o max pooling 2 × 2 tolera só parte do deslocamento',
                lambda: 0.5 < translacao[2]['pool_igual'] < translacao[1]['pool_igual'] < 1)
        _checar('o máximo global não muda: é invariante',
                lambda: all(np.all(translacao[d]['maximo_global_igual']) for d in (1, 2)))
        _checar('maxpool confere, também com lados ímpares e com t = 3',
                lambda: all(np.shape(maxpool(_m, t)) == _blocos(t).shape[:3]
                            and np.allclose(maxpool(_m, t), _blocos(t).max(axis=(3, 4))) for t in (2, 3)))
        _checar('com_cruz confere',
                lambda: np.array_equal(com_cruz(1, 4, lado=8), np.pad(CRUZ, ((1, 4), (4, 1)))[None]))
        _checar('pool_igual confere, com a ReLU antes do pooling e os valores dos quatro mapas na conta',
                lambda: np.min(a) == 0 and np.allclose([translacao[d]['pool_igual'] for d in (1, 2)],
                                                       [${medidas.igualDepoisDoPooling.join(', ')}], atol=0.005))
      `,
    },
    {
      titulo: 'Os parâmetros do compartilhamento',
      enunciado: html`
        <p>
          Um filtro usa os mesmos pesos em todas as posições. Quanto isso economiza? Escreva
          <strong><code>params_conv(k, c_in, c_out)</code></strong> e <strong><code>params_densa(n_in, n_out)</code></strong>,
          que contam os pesos e os vieses de uma camada: um viés por filtro, um por neurônio. Com elas, monte o dicionário
          <strong><code>parametros</code></strong>:
        </p>
        <ul>
          <li><code>'conv_1_8'</code>: conv 3 × 3, de 1 canal para 8;</li>
          <li><code>'conv_3_16'</code>: conv 3 × 3, de 3 canais para 16;</li>
          <li><code>'resnet_1'</code>: conv 7 × 7, de 3 canais para 64, também com viés;</li>
          <li><code>'densa_28'</code>: densa de 784 entradas para 128;</li>
          <li><code>'densa_224'</code>: densa de 224 × 224 × 3 entradas para 1.000;</li>
          <li><code>'cnn_projeto'</code>: conv 3 × 3 de 1 canal para 8, mais uma densa de 8 para 1;</li>
          <li><code>'mlp_projeto'</code>: densa de 100 para 32, mais uma de 32 para 1;</li>
          <li><code>'razao_28'</code>: <code>'densa_28'</code> dividido por <code>'conv_1_8'</code>.</li>
        </ul>
        <p>Repare no que <code>params_conv</code> não recebe: o tamanho da imagem.</p>
      `,
      esqueleto: '',
      codigo: py`
        def params_conv(k, c_in, c_out):
            return k * k * c_in * c_out + c_out

        def params_densa(n_in, n_out):
            return n_in * n_out + n_out

        parametros = {
            'conv_1_8': params_conv(3, 1, 8),
            'conv_3_16': params_conv(3, 3, 16),
            'resnet_1': params_conv(7, 3, 64),
            'densa_28': params_densa(784, 128),
            'densa_224': params_densa(224 * 224 * 3, 1000),
            'cnn_projeto': params_conv(3, 1, 8) + params_densa(8, 1),
            'mlp_projeto': params_densa(100, 32) + params_densa(32, 1),
        }
        parametros['razao_28'] = parametros['densa_28'] / parametros['conv_1_8']
        print(parametros)
      `,
      dica: 'Cada filtro tem k × k pesos para cada canal de entrada, mais um viés. Acrescente razao_28 depois de criar o dicionário.',
      verificacao: py`
        _checar('as contas do texto',
                lambda: (parametros['conv_1_8'], parametros['conv_3_16'], parametros['resnet_1']) == (80, 448, 9472))
        _checar('uma densa sobre uma foto 224 × 224 passa de 150 milhões de pesos',
                lambda: parametros['densa_224'] > 150_000_000)
        _checar('a CNN do projeto tem 89 parâmetros; o MLP, 3.265',
                lambda: (parametros['cnn_projeto'], parametros['mlp_projeto']) == (89, 3265))
        _checar('params_conv e params_densa conferem em outras camadas',
                lambda: (params_conv(5, 6, 16), params_densa(120, 84)) == (2416, 10164))
        _checar('densa_28, densa_224 e razao_28 conferem',
                lambda: (parametros['densa_28'], parametros['densa_224']) == (100_480, 150_529_000)
                and abs(parametros['razao_28'] - 1256) < 0.01)
      `,
    },
    {
      titulo: 'O campo receptivo',
      enunciado: html`
        <p>
          O <strong>campo receptivo</strong> é o pedaço da imagem que influi num valor do mapa. Calcule o lado dele e depois
          confira com um experimento. Crie:
        </p>
        <ul>
          <li>
            <strong><code>campo(camadas)</code></strong>: recebe uma lista de triplas (tipo, k, s), como
            <code>('conv', 3, 1)</code> e <code>('pool', 2, 2)</code>. Comece com r = 1 e salto = 1; o salto é a distância, em
            pixels da imagem, entre dois vizinhos do mapa. Em cada camada, de qualquer tipo, some (k − 1) × salto a r e só então
            multiplique o salto por s. Devolva r;
          </li>
          <li>
            <strong><code>empirico(L, lado=41)</code></strong>: acenda um único pixel, com 1, no centro de uma imagem de zeros
            de formato (1, lado, lado). Passe-a L vezes por <code>conv2d</code>, com um filtro 3 × 3 de uns e
            <code>pad=1</code>. Devolva quantos valores da linha central são positivos;
          </li>
          <li>
            <strong><code>receptivo</code></strong>: um dicionário. Nas chaves L = 1, 2, 3 e 5, a tupla (<code>campo</code> de L
            convs 3 × 3 com stride 1, <code>empirico(L)</code>). Na chave <code>'conv-pool x2 + conv'</code>, só o
            <code>campo</code> da pilha conv, pool, conv, pool, conv, com as triplas dos exemplos acima.
          </li>
        </ul>
        <p>
          O experimento faz a pergunta ao contrário: até onde chega um pixel? Com stride 1, dá no mesmo que perguntar de quantos
          pixels depende uma saída.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def campo(camadas):
            r, salto = 1, 1
            for _, k, s in camadas:
                r += (k - 1) * salto
                salto *= s
            return r

        def empirico(L, lado=41):
            x = np.zeros((1, lado, lado))
            x[0, lado // 2, lado // 2] = 1
            for _ in range(L):
                x = conv2d(x, np.ones((1, 1, 3, 3)), pad=1)
            return int((x[0, lado // 2] > 0).sum())

        conv, pool = ('conv', 3, 1), ('pool', 2, 2)
        receptivo = {L: (campo([conv] * L), empirico(L)) for L in (1, 2, 3, 5)}
        receptivo['conv-pool x2 + conv'] = campo([conv, pool, conv, pool, conv])
        print(receptivo)
      `,
      dica: "[('conv', 3, 1)] * L repete a camada L vezes. O filtro de uns é np.ones((1, 1, 3, 3)), e a linha central é x[0, lado // 2].",
      verificacao: py`
        _checar('L convs 3 × 3 enxergam 2L + 1 pixels, e a medida confere',
                lambda: all(tuple(receptivo[L]) == (2 * L + 1, 2 * L + 1) for L in (1, 2, 3, 5)))
        _checar('duas convs 3 × 3 enxergam o mesmo que uma 5 × 5', lambda: receptivo[2][0] == 5)
        _checar('com dois poolings no meio, três convs 3 × 3 já enxergam 18 pixels',
                lambda: receptivo['conv-pool x2 + conv'] == 18)
        _checar('campo confere numa pilha que tem uma conv com stride 2',
                lambda: campo([('conv', 7, 2), ('pool', 3, 2), ('conv', 3, 1)]) == 19)
        _checar('empirico confere com outro L e numa imagem menor que o campo',
                lambda: (empirico(4), empirico(4, lado=7)) == (9, 7))
      `,
    },
    {
      titulo: 'CNN contra MLP na mesma tarefa',
      enunciado: html`
        <p>
          Começa a disputa. A CNN tem 8 filtros 3 × 3, uma ReLU, o máximo de cada mapa e uma camada linear. O MLP achata a
          imagem e tem 32 neurônios ocultos. Os dois treinam com Adam por 150 épocas. Por enquanto, o padrão só aparece do lado
          esquerdo: começa na coluna 0, 1 ou 2. Crie:
        </p>
        <ul>
          <li>
            <strong><code>X_TR</code></strong> e <strong><code>Y_TR</code></strong>: o que
            <code>padroes(600, colunas=(0, 2), lado=10, ruido=0.2)</code> devolve. O rótulo é 0 para a cruz e 1 para o xis;
          </li>
          <li>
            <strong><code>X_ESQ</code></strong> e <strong><code>Y_ESQ</code></strong>: o teste, com a mesma chamada, mas com 400
            imagens e <code>semente=1</code>;
          </li>
          <li>
            <strong><code>acc(prever, X, y)</code></strong>: a fração de acertos. <code>prever(X)</code> dá a probabilidade de
            xis de cada imagem, e a resposta é xis quando ela passa de 0,5;
          </li>
          <li>
            <strong><code>P_CNN</code></strong> e <strong><code>cnn</code></strong>: os parâmetros e a função de prever que
            <code>treinar_cnn(X_TR, Y_TR)</code> devolve. Do mesmo jeito, <strong><code>P_MLP</code></strong> e
            <strong><code>mlp</code></strong>, com <code>treinar_mlp</code>;
          </li>
          <li>
            <strong><code>comparacao</code></strong>: um dicionário com as chaves <code>'cnn'</code> e <code>'mlp'</code>. Cada
            valor é outro dicionário, com as acurácias de <code>'treino'</code> e de <code>'teste'</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        X_TR, Y_TR = padroes(600, colunas=(0, 2), lado=10, ruido=0.2)
        X_ESQ, Y_ESQ = padroes(400, colunas=(0, 2), lado=10, ruido=0.2, semente=1)

        def acc(prever, X, y):
            return float(np.mean((prever(X) > 0.5) == y))

        P_CNN, cnn = treinar_cnn(X_TR, Y_TR)
        P_MLP, mlp = treinar_mlp(X_TR, Y_TR)
        comparacao = {nome: {'treino': acc(prever, X_TR, Y_TR), 'teste': acc(prever, X_ESQ, Y_ESQ)}
                      for nome, prever in (('cnn', cnn), ('mlp', mlp))}
        print(comparacao)
      `,
      dica: 'A média de um array de verdadeiros e falsos é a fração de verdadeiros. Passe colunas como tupla, (0, 2): os argumentos entram na semente, e uma lista sortearia outras imagens.',
      verificacao: py`
        ${REF_IMAGENS}
        _checar('os dois acertam 100% do treino',
                lambda: comparacao['cnn']['treino'] == 1 and comparacao['mlp']['treino'] == 1)
        _checar('a CNN, com 89 parâmetros, acerta mais de 98% do teste', lambda: comparacao['cnn']['teste'] > 0.98)
        _checar('o MLP, com 3.265, fica mais de 10 pontos atrás',
                lambda: comparacao['cnn']['teste'] - comparacao['mlp']['teste'] > 0.1)
        _checar('as imagens de treino e de teste são as pedidas',
                lambda: _sao(X_TR, Y_TR, 600, (0, 2), 0) and _sao(X_ESQ, Y_ESQ, 400, (0, 2), 1))
        _checar('acc confere',
                lambda: acc(lambda X: X, np.array([0.1, 0.45, 0.55, 0.9]), np.array([0., 0, 1, 0])) == 0.75)
        _checar('comparacao confere: o teste é medido em X_ESQ',
                lambda: all(abs(comparacao[nome]['teste'] - np.mean((np.asarray(prever(X_ESQ)) > 0.5) == Y_ESQ)) < 0.006
                            for nome, prever in (('cnn', cnn), ('mlp', mlp))))
        _checar('as redes conferem: treinadas com as opções padrão',
                lambda: np.allclose(np.asarray(P_CNN['W'])[2, 0], ${JSON.stringify(medidas.filtro)}, atol=0.05)
                and abs(comparacao['mlp']['teste'] - ${medidas.teste.mlp}) < 0.011)
      `,
    },
    {
      titulo: 'O padrão em outro lugar',
      enunciado: html`
        <p>
          Alguém esbarrou na câmera, e o padrão passou para o lado direito. Ali, as duas redes só tinham visto ruído. Faça a sua
          aposta e, sem treinar de novo, crie:
        </p>
        <ul>
          <li>
            <strong><code>X_DIR</code></strong> e <strong><code>Y_DIR</code></strong>: o que
            <code>padroes(400, colunas=(5, 7), lado=10, ruido=0.2, semente=2)</code> devolve;
          </li>
          <li>
            <strong><code>deslocado</code></strong>: um dicionário com as acurácias de <code>'cnn'</code> e de
            <code>'mlp'</code> nessas imagens.
          </li>
        </ul>
        <p>Metade das imagens é de cada classe. Quem chuta acerta 50%.</p>
      `,
      esqueleto: '',
      codigo: py`
        X_DIR, Y_DIR = padroes(400, colunas=(5, 7), lado=10, ruido=0.2, semente=2)
        deslocado = {'cnn': acc(cnn, X_DIR, Y_DIR), 'mlp': acc(mlp, X_DIR, Y_DIR)}
        print(deslocado)
      `,
      dica: 'Use acc com as funções cnn e mlp da etapa anterior.',
      verificacao: py`
        ${REF_IMAGENS}
        _checar('a CNN reconhece o padrão em colunas que nunca viu', lambda: deslocado['cnn'] > 0.95)
        _checar('o MLP cai para perto do acaso', lambda: deslocado['mlp'] < 0.6)
        _checar('as imagens são as pedidas', lambda: _sao(X_DIR, Y_DIR, 400, (5, 7), 2))
        _checar('deslocado confere: são as redes da etapa 6, sem novo treino',
                lambda: np.allclose([deslocado['cnn'], deslocado['mlp']],
                                    [${medidas.deslocado.cnn}, ${medidas.deslocado.mlp}], atol=0.011))
      `,
    },
    {
      titulo: 'O que o filtro aprendeu, e com quão pouco',
      enunciado: html`
        <p>
          Uma rede de 89 parâmetros se deixa ler. <code>P_CNN['W']</code>, de formato (8, 1, 3, 3), guarda os filtros, e
          <code>P_CNN['v']</code>, o peso de cada um na decisão: positivo vota no xis, negativo, na cruz. Crie:
        </p>
        <ul>
          <li>
            <strong><code>cosseno(a, b)</code></strong>: para dois arrays de mesmo formato, a soma dos produtos elemento a
            elemento, dividida pelas normas dos dois (a raiz da soma dos quadrados). Vale 1 quando um é múltiplo positivo do
            outro;
          </li>
          <li><strong><code>i</code></strong>: o índice do maior valor de <code>P_CNN['v']</code>;</li>
          <li>
            <strong><code>filtro</code></strong>: um dicionário com <code>'indice'</code>, que é <code>i</code>, e
            <code>'cos_xis_menos_cruz'</code>, o cosseno entre esse filtro 3 × 3 e <code>XIS - CRUZ</code>. Imprima o filtro e
            olhe os sinais.
          </li>
        </ul>
        <p>Por fim, veja quem aprende com só 20 imagens. Agora o padrão aparece em qualquer coluna. Crie:</p>
        <ul>
          <li>
            <strong><code>X_POUCO</code></strong> e <strong><code>Y_POUCO</code></strong>: o que
            <code>padroes(20, colunas=(0, 7), lado=10, ruido=0.2, semente=5)</code> devolve;
          </li>
          <li>
            <strong><code>X_TODO</code></strong> e <strong><code>Y_TODO</code></strong>: a mesma chamada, com 400 imagens e
            <code>semente=6</code>;
          </li>
          <li>
            <strong><code>poucos</code></strong>: um dicionário com as acurácias, nessas 400, de uma <code>'cnn'</code> e de um
            <code>'mlp'</code> novos, treinados só com as 20.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def cosseno(a, b):
            return float(np.sum(a * b) / (np.linalg.norm(a) * np.linalg.norm(b)))

        i = int(np.argmax(P_CNN['v']))
        filtro = {'indice': i, 'cos_xis_menos_cruz': cosseno(P_CNN['W'][i, 0], XIS - CRUZ)}
        print(filtro)
        print(P_CNN['W'][i, 0].round(2).tolist())

        X_POUCO, Y_POUCO = padroes(20, colunas=(0, 7), lado=10, ruido=0.2, semente=5)
        X_TODO, Y_TODO = padroes(400, colunas=(0, 7), lado=10, ruido=0.2, semente=6)
        poucos = {}
        for nome, treinar in (('cnn', treinar_cnn), ('mlp', treinar_mlp)):
            _, prever = treinar(X_POUCO, Y_POUCO)
            poucos[nome] = acc(prever, X_TODO, Y_TODO)
        print(poucos)
      `,
      dica: "O filtro 3 × 3 é P_CNN['W'][i, 0], e np.linalg.norm dá a norma. Multiplique com *, e não com @. Cada função de treino devolve um par; só o segundo item, a função de prever, vai para acc.",
      verificacao: py`
        ${REF_IMAGENS}
        _checar('o filtro aprendido é quase o xis menos a cruz: cantos positivos, lados negativos',
                lambda: filtro['cos_xis_menos_cruz'] > 0.8)
        _checar('com 20 imagens, a CNN passa de 95%', lambda: poucos['cnn'] > 0.95)
        _checar('e o MLP fica perto do acaso', lambda: poucos['mlp'] < 0.65)
        _checar('cosseno confere', lambda: abs(cosseno(2 * XIS, -CRUZ) + 0.2) < 1e-6)
        _checar('filtro confere: é o de maior peso na CNN da etapa 6',
                lambda: filtro['indice'] == 2 and abs(filtro['cos_xis_menos_cruz'] - ${medidas.cosseno}) < 0.01)
        _checar('as 20 imagens de treino e as 400 de teste são as pedidas',
                lambda: _sao(X_POUCO, Y_POUCO, 20, (0, 7), 5) and _sao(X_TODO, Y_TODO, 400, (0, 7), 6))
        _checar('poucos confere: redes novas, medidas nas 400 imagens',
                lambda: abs(poucos['cnn'] - ${medidas.poucos.cnn}) < 0.008 and abs(poucos['mlp'] - ${medidas.poucos.mlp}) < 0.011)
      `,
    },
  ],
});
