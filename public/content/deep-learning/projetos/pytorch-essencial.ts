/*
 * Builds a guided exercise that re-creates PyTorch's training rules in numpy, with Python source
 * held in template strings. Each step pairs a statement with a worked solution, a hint and checks
 * that run against names the solution defines. The steps form a chain: the layer classes gain
 * backward methods one step later, and the training loop then needs those methods, the batching
 * function and the fraud arrays, so reordering steps breaks later ones. Several expected results
 * are interpolated from one table of measurements, so changing data, seeds or training settings
 * means measuring again and updating that table.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * Both datasets draw X before the noise from one generator seeded by their arguments, so
 * reordering draws changes the data and the measured results. Fraud labels come out as a column
 * (n, 1), matching the network's output; a flat (n,) would broadcast to (n, n) inside the loss.
 * The loss works on logits using max(z, 0) - z*y + log1p(exp(-|z|)), whose exponent is never
 * positive, so large logits don't overflow it: z = 1000, y = 1 gives 0. The gradient is already
 * divided by z.size, so callers mustn't average again: a single z = 0, y = 1 gives -0.5.
 */
const SETUP = py`
  import math
  import zlib

  import numpy as np


  ${RNG}


  def dados_regressao(n=200, semente=0):
      r = _rng('reg', n, semente)
      X = r.normal(0, 1, (n, 3))
      return X, X @ np.array([1.5, -2.0, 0.5]) + 3 + r.normal(0, 0.1, n)


  def dados_fraude(n=2000, semente=0):
      r = _rng('fraude', n, semente)
      X = r.normal(0, 1, (n, 3))
      risco = X @ np.array([2.0, 1.0, -1.5]) + 0.5 + 0.5 * r.normal(0, 1, n)
      return X, (risco > 0).astype(float).reshape(n, 1)


  def bce_com_logits(z, y):
      perda = float(np.mean(np.maximum(z, 0) - z * y + np.log1p(np.exp(-np.abs(z)))))
      return perda, (1 / (1 + np.exp(-z)) - y) / z.size
`;

/** O que o artigo cita deste projeto. */
export const medidas = {
  broadcast: { mseErrado: 12.03, r2Certo: 0.9985 },
  parametros: { linear: 44, mnist: 101_770 },
  derivada: { numerica: -0.0172222, analitica: -0.0172222 },
  zerar: { com: { perda: 0.157, acuracia: 0.95 }, sem: { perda: 0.561, acuracia: 0.8975 } },
  embaralhar: {
    com: { acuracia: 0.955, preveFraude: 0.5725 },
    sem: { acuracia: 0.905, preveFraude: 0.6375 },
    fraudes: 0.5425,
  },
  modos: { eval: 0.9575, train: 0.924, pior: 0.9, melhor: 0.9475, perda: 0.153 },
};

/** Uma rede pequena, que as checagens criam para não mexer nas do estudante. */
const PEQUENA = py`
  def _pequena(semente=7):
      return Sequential(Linear(3, 5, semente), ReLU(), Linear(5, 1, semente))
`;

/**
 * Parameters and gradients are shared arrays, so updates, zeroing and loading must write in place;
 * rebinding would leave the pairs already handed out pointing at stale arrays. In the micro-batch
 * experiment the loss divides by 16 and the extra / 4 restores the 1/64 of the full batch. With
 * the flat target, the regression error is (200, 200) and each row sums over every target, so only
 * their mean survives and the weights stay near zero. The three-value check shows the same effect:
 * predictions 1, 2, 6 against 2, 2, 3 give 10/3 when aligned, but 48/9 = 16/3 when broadcast.
 */
export default montarProjeto({
  prefixo: 'ptor',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O broadcasting que não dá erro',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> o PyTorch não roda aqui, mas as regras dele cabem em numpy. Você vai reconstruí-las, com
          os mesmos nomes: a camada linear, o gradiente que acumula, o <code>DataLoader</code>, o laço de treino. Depois vai
          cometer de propósito os erros que não interrompem o programa, e medir quanto custa cada um. Já existem
          <code>np</code>, <code>math</code>, <code>_rng(...)</code>, que cria um gerador de sorteios com a semente tirada dos
          argumentos, e três funções:
        </p>
        <ul>
          <li>
            <code>dados_regressao()</code>: X, de formato (200, 3), e y, de formato (200,), com
            y = 1,5·x₁ − 2·x₂ + 0,5·x₃ + 3 + ruído;
          </li>
          <li>
            <code>dados_fraude()</code>: 2.000 transações, com X de formato (2000, 3) e y de formato (2000, 1), que vale 1 nas
            fraudes;
          </li>
          <li>
            <code>bce_com_logits(z, y)</code>: devolve a entropia cruzada média dos logits z (a saída da rede, antes da
            sigmoide) e o gradiente dela em relação a z, já dividido pelo tamanho do lote.
          </li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> uma camada linear com uma saída devolve previsões de formato (n, 1). O alvo costuma vir
          com formato (n,). O que acontece ao subtrair um do outro? Escreva duas perdas, que devolvem um float:
          <strong><code>mse_errado(pred, y)</code></strong> é a média de <code>(pred - y) ** 2</code>, sem cuidado nenhum, e
          <strong><code>mse_certo(pred, y)</code></strong> antes põe <code>pred</code> no formato de <code>y</code>.
        </p>
        <p>Depois, treine com cada uma. Escreva <strong><code>regressao(certo, passos=300, lr=0.1)</code></strong>:</p>
        <ol>
          <li>
            Comece com <code>w = np.zeros((3, 1))</code> e <code>b = 0.0</code>. O alvo é <code>Y_REG</code> como coluna
            (200, 1), se <code>certo</code> for verdadeiro, e <code>Y_REG</code> como está, se não for.
          </li>
          <li>
            Em cada passo, <code>erro = X_REG @ w + b - alvo</code> e <code>g = 2 * erro / erro.size</code>. O gradiente de w é
            <code>X_REG.T @ g.sum(axis=1, keepdims=True)</code>, e o de b, <code>g.sum()</code>. Subtraia de cada um
            <code>lr</code> vezes o seu gradiente.
          </li>
          <li>
            Com os pesos finais, refaça a previsão e devolva o par (R², w com formato (3,)). O R² é sempre
            <code>1 - mse_certo(pred, Y_REG) / Y_REG.var()</code>.
          </li>
        </ol>
        <p>
          Crie o dicionário <strong><code>broadcast</code></strong>, sem arredondar nada: <code>'forma'</code> é o formato de
          <code>perfeito - Y_REG</code>; <code>'mse_certo'</code> e <code>'mse_errado'</code> são as duas perdas de
          <code>perfeito</code> contra <code>Y_REG</code>; <code>'r2_certo'</code> é o R² de <code>regressao(True)</code>;
          <code>'r2_errado'</code> e <code>'w_errado'</code> são o R² e os pesos de <code>regressao(False)</code>. Imprima-o ao
          lado de <code>2 * Y_REG.var()</code>.
        </p>
      `,
      ...continuar(
        py`
          X_REG, Y_REG = dados_regressao()
          # Uma previsão perfeita, no formato em que sai de um nn.Linear(3, 1)
          perfeito = Y_REG.reshape(-1, 1)
        `,
        py`
          def mse_errado(pred, y):
              return float(np.mean((pred - y) ** 2))


          def mse_certo(pred, y):
              return float(np.mean((pred.reshape(y.shape) - y) ** 2))


          def regressao(certo, passos=300, lr=0.1):
              w, b = np.zeros((3, 1)), 0.0
              alvo = Y_REG.reshape(-1, 1) if certo else Y_REG
              for _ in range(passos):
                  erro = X_REG @ w + b - alvo
                  g = 2 * erro / erro.size
                  w -= lr * (X_REG.T @ g.sum(axis=1, keepdims=True))
                  b -= lr * g.sum()
              pred = X_REG @ w + b
              return float(1 - mse_certo(pred, Y_REG) / Y_REG.var()), w.ravel()


          r2_errado, w_errado = regressao(False)
          broadcast = {
              'forma': (perfeito - Y_REG).shape,
              'mse_certo': mse_certo(perfeito, Y_REG),
              'mse_errado': mse_errado(perfeito, Y_REG),
              'r2_certo': regressao(True)[0],
              'r2_errado': r2_errado,
              'w_errado': w_errado,
          }
          print(broadcast, '2 × var(y) =', 2 * Y_REG.var())
        `,
      ),
      dica: 'pred.reshape(y.shape) acerta o formato. Em regressao, o laço é o mesmo nos dois casos: só o alvo muda, e com ele o formato de erro.',
      verificacao: py`
        _pred, _alvo = np.array([[1.0], [2.0], [6.0]]), np.array([2.0, 2.0, 3.0])


        def _um_passo():
            w = 0.2 * X_REG.T @ Y_REG / 200
            r2 = 1 - np.mean((X_REG @ w + 0.2 * Y_REG.mean() - Y_REG) ** 2) / Y_REG.var()
            obtido = regressao(True, 1, 0.1)
            return abs(obtido[0] - r2) < 1e-6 and np.allclose(np.ravel(obtido[1]), w)


        _checar('pred (n, 1) menos y (n,) vira uma matriz (n, n)', lambda: tuple(broadcast['forma']) == (200, 200))
        _checar('a previsão perfeita tem MSE certo zero e MSE errado igual a 2 × var(y)',
                lambda: broadcast['mse_certo'] < 1e-20 and abs(broadcast['mse_errado'] - 2 * Y_REG.var()) < 1e-9)
        _checar('com a perda errada, a regressão só aprende a média: R² = 0',
                lambda: abs(broadcast['r2_errado']) < 1e-6 and broadcast['r2_certo'] > 0.99)
        _checar('mse_certo e mse_errado conferem num exemplo de três valores',
                lambda: np.isclose(mse_certo(_pred, _alvo), 10 / 3) and np.isclose(mse_errado(_pred, _alvo), 16 / 3))
        _checar('regressao confere: o primeiro passo, o R² final e os pesos que a perda errada zera',
                lambda: _um_passo() and abs(broadcast['r2_certo'] - ${medidas.broadcast.r2Certo}) < 5e-4
                and np.size(broadcast['w_errado']) == 3 and np.allclose(broadcast['w_errado'], 0, atol=1e-6))
      `,
    },
    {
      titulo: 'Os limites de cada dtype',
      enunciado: html`
        <p>
          O dtype diz quantos bytes cada número ocupa: 2 no float16, 4 no float32, 8 no float64. Com menos bytes, cabem menos
          algarismos e uma faixa menor de valores. Os três tipos são os mesmos no numpy e no PyTorch. Ache os limites deles.
        </p>
        <p>Crie e imprima o dicionário <strong><code>tipos</code></strong>, com cada valor convertido por <code>float()</code>:</p>
        <ul>
          <li><code>'max_f16'</code>: o maior float16, que <code>np.finfo</code> informa;</li>
          <li>
            <code>'exp12_f16'</code>: <code>np.exp</code> de um 12 em float16. Um aviso de <em>overflow</em> é esperado;
          </li>
          <li>
            <code>'soma_f32'</code> e <code>'soma_f64'</code>: 10⁸ + 1 − 10⁸, nessa ordem, com os três termos em float32 e com
            os três em float64;
          </li>
          <li><code>'grad_f16'</code>: um gradiente de 10⁻⁸, guardado em float16;</li>
          <li>
            <code>'grad_f16_escalado'</code>: o mesmo gradiente, multiplicado por 65.536, guardado em float16, convertido de
            volta para float e dividido por 65.536. É o que faz o <code>GradScaler</code> do PyTorch, que começa com esse fator;
          </li>
          <li>
            <code>'mb_f32'</code> e <code>'mb_f64'</code>: os megabytes (bytes ÷ 10⁶) de um array com um milhão de zeros, em
            cada tipo.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        ESCALA = 65536
        with np.errstate(over='ignore'):
            tipos = {
                'max_f16': float(np.finfo(np.float16).max),
                'exp12_f16': float(np.exp(np.float16(12))),
                'soma_f32': float(np.float32(1e8) + np.float32(1) - np.float32(1e8)),
                'soma_f64': float(np.float64(1e8) + np.float64(1) - np.float64(1e8)),
                'grad_f16': float(np.float16(1e-8)),
                'grad_f16_escalado': float(np.float16(1e-8 * ESCALA)) / ESCALA,
                'mb_f32': np.zeros(1_000_000, dtype=np.float32).nbytes / 1e6,
                'mb_f64': np.zeros(1_000_000, dtype=np.float64).nbytes / 1e6,
            }
        print(tipos)
      `,
      dica: 'np.float16(x) e np.float32(x) guardam x no tipo; converta também o 1 da soma. Multiplique o gradiente antes de guardá-lo, porque depois ele já é zero. Os bytes de um array estão em .nbytes.',
      verificacao: py`
        _checar('float16 vai só até 65.504, e e¹² já estoura',
                lambda: tipos['max_f16'] == 65504.0 and tipos['exp12_f16'] == float('inf'))
        _checar('em float32, 10⁸ + 1 − 10⁸ dá 0', lambda: tipos['soma_f32'] == 0.0 and tipos['soma_f64'] == 1.0)
        _checar('um gradiente de 10⁻⁸ some em float16, e escalar por 65.536 o salva',
                lambda: tipos['grad_f16'] == 0.0 and abs(tipos['grad_f16_escalado'] - 1e-8) < 1e-11)
        _checar('float32 ocupa metade da memória',
                lambda: tipos['mb_f32'] > 0 and abs(tipos['mb_f64'] / tipos['mb_f32'] - 2) < 0.001)
        _checar('grad_f16_escalado confere: passou pelo float16 e voltou com uns 3 algarismos certos',
                lambda: abs(tipos['grad_f16_escalado'] - float(np.float16(65536e-8)) / 65536) < 1e-12)
        _checar('mb_f32 e mb_f64 conferem, com 1 MB = 10⁶ bytes',
                lambda: abs(tipos['mb_f32'] - 4) < 0.001 and abs(tipos['mb_f64'] - 8) < 0.001)
      `,
    },
    {
      titulo: 'nn.Linear, nn.Sequential e o state_dict',
      enunciado: html`
        <p>
          Agora, as peças de uma rede. Escreva três classes. Cada uma se chama como uma função, pelo método
          <code>__call__(self, x)</code>, e tem um método <code>parametros()</code>, que devolve uma lista de pares
          (parâmetro, gradiente).
        </p>
        <p><strong><code>Linear(entradas, saidas, semente=0)</code></strong> imita o <code>nn.Linear</code>:</p>
        <ul>
          <li>
            Com <code>r = _rng('linear', entradas, saidas, semente)</code> e limite = 1/√entradas, sorteia por
            <code>r.uniform(-limite, limite, formato)</code> primeiro <code>W</code>, de formato (saidas, entradas), e depois
            <code>b</code>, de formato (saidas,). É a inicialização padrão do PyTorch, e W é a transposta da das outras lições.
          </li>
          <li>Os gradientes <code>gW</code> e <code>gb</code> começam como zeros, nos mesmos formatos.</li>
          <li>A chamada guarda a entrada em <code>self.x</code> e devolve x·Wᵀ + b.</li>
          <li>Os pares são (W, gW) e (b, gb), nessa ordem.</li>
        </ul>
        <p>
          <strong><code>ReLU()</code></strong> guarda a máscara <code>x > 0</code> em <code>self.ativo</code> e devolve x vezes
          a máscara. A lista de pares dela é vazia.
        </p>
        <p>
          <strong><code>Sequential(*camadas)</code></strong> guarda as camadas na lista <code>self.camadas</code>, passa a
          entrada por elas em ordem e junta os pares de todas. Tem mais dois métodos:
        </p>
        <ul>
          <li>
            <code>state_dict()</code> devolve um dicionário. Para cada <code>Linear</code>, na posição i da lista, entram a
            chave <code>f'{i}.weight'</code>, com uma cópia de W, e depois <code>f'{i}.bias'</code>, com uma cópia de b.
          </li>
          <li>
            <code>load_state_dict(d)</code> copia os valores de d para dentro dos arrays W e b que já existem, sem trocá-los por
            outros.
          </li>
        </ul>
        <p>
          Escreva <strong><code>contar(modelo)</code></strong>, que diz quantos números há nos parâmetros, e monte
          <strong><code>mnist</code></strong>, um <code>Sequential(Linear(784, 128), ReLU(), Linear(128, 10))</code>. Crie e
          imprima o dicionário <strong><code>modulos</code></strong>: <code>'linear_10_4'</code> é a contagem de
          <code>Sequential(Linear(10, 4))</code>; <code>'mnist'</code>, a de <code>mnist</code>; <code>'saida'</code>, o formato
          do que <code>mnist</code> devolve para zeros de formato (32, 784); <code>'chaves'</code>, a lista das chaves do
          <code>state_dict</code> dele.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        class Linear:
            def __init__(self, entradas, saidas, semente=0):
                r = _rng('linear', entradas, saidas, semente)
                limite = 1 / math.sqrt(entradas)
                self.W = r.uniform(-limite, limite, (saidas, entradas))
                self.b = r.uniform(-limite, limite, saidas)
                self.gW, self.gb = np.zeros_like(self.W), np.zeros_like(self.b)

            def __call__(self, x):
                self.x = x
                return x @ self.W.T + self.b

            def parametros(self):
                return [(self.W, self.gW), (self.b, self.gb)]


        class ReLU:
            def __call__(self, x):
                self.ativo = x > 0
                return x * self.ativo

            def parametros(self):
                return []


        class Sequential:
            def __init__(self, *camadas):
                self.camadas = list(camadas)

            def __call__(self, x):
                for camada in self.camadas:
                    x = camada(x)
                return x

            def parametros(self):
                return [par for camada in self.camadas for par in camada.parametros()]

            def state_dict(self):
                d = {}
                for i, camada in enumerate(self.camadas):
                    if isinstance(camada, Linear):
                        d[f'{i}.weight'] = camada.W.copy()
                        d[f'{i}.bias'] = camada.b.copy()
                return d

            def load_state_dict(self, d):
                for i, camada in enumerate(self.camadas):
                    if isinstance(camada, Linear):
                        camada.W[...] = d[f'{i}.weight']
                        camada.b[...] = d[f'{i}.bias']


        def contar(modelo):
            return sum(p.size for p, _ in modelo.parametros())


        mnist = Sequential(Linear(784, 128), ReLU(), Linear(128, 10))
        modulos = {
            'linear_10_4': contar(Sequential(Linear(10, 4))),
            'mnist': contar(mnist),
            'saida': mnist(np.zeros((32, 784))).shape,
            'chaves': list(mnist.state_dict()),
        }
        print(modulos)
      `,
      dica: 'Para carregar, use camada.W[...] = valores, que escreve dentro do array. Com camada.W = valores, um otimizador que já recebeu os pares (parâmetro, gradiente) continuaria atualizando o array antigo.',
      verificacao: py`
        ${PEQUENA}


        def _linear_confere():
            r, limite = _rng('linear', 3, 5, 7), 1 / 3 ** 0.5
            W, b = r.uniform(-limite, limite, (5, 3)), r.uniform(-limite, limite, 5)
            pares = Linear(3, 5, 7).parametros()
            return len(pares) == 2 and all(
                p.shape == g.shape == certo.shape and np.allclose(p, certo) and not g.any()
                for (p, g), certo in zip(pares, [W, b]))


        def _saida_confere():
            m, x = _pequena(), np.arange(-9.0, 9).reshape(6, 3)
            W1, b1, W2, b2 = [p for p, _ in m.parametros()]
            return np.allclose(m(x), np.maximum(0, x @ W1.T + b1) @ W2.T + b2)


        def _copia_confere():
            m = _pequena()
            salvo, antes = m.state_dict(), [p.copy() for p, _ in m.parametros()]
            for p, _ in m.parametros():
                p += 1
            return len(salvo) == 4 and all(np.array_equal(a, b) for a, b in zip(salvo.values(), antes))


        def _carga_confere():
            origem, destino = _pequena(), _pequena(8)
            pares = list(destino.parametros())
            destino.load_state_dict(origem.state_dict())
            return all(p is vivo and np.array_equal(p, certo) for (p, _), (vivo, _), (certo, _)
                       in zip(pares, destino.parametros(), origem.parametros()))


        _checar('nn.Linear(10, 4) tem 44 parâmetros', lambda: modulos['linear_10_4'] == 44)
        _checar('o MLP do MNIST tem 101.770', lambda: modulos['mnist'] == 101770)
        _checar('a saída tem shape (32, 10)', lambda: tuple(modulos['saida']) == (32, 10))
        _checar('o state_dict pula a ReLU, que não tem parâmetro',
                lambda: list(modulos['chaves']) == ['0.weight', '0.bias', '2.weight', '2.bias'])
        _checar('Linear confere: W e b sorteados como pedido, e gradientes zerados', _linear_confere)
        _checar('a saída de uma rede pequena confere', _saida_confere)
        _checar('state_dict confere: guarda cópias, que não mudam com os pesos', _copia_confere)
        _checar('load_state_dict confere: escreve nos arrays que já existem', _carga_confere)
      `,
    },
    {
      titulo: 'O gradiente acumula',
      enunciado: html`
        <p>
          No PyTorch, o backward <em>soma</em> ao gradiente que já estava guardado. Dê às suas classes esse comportamento.
          Uma função vira método de uma classe que já existe com uma atribuição: <code>Linear.backward = minha_funcao</code>. Em
          cada método, g é o gradiente da perda em relação à saída da camada, com uma linha por exemplo:
        </p>
        <ul>
          <li>
            <strong><code>Linear.backward(g)</code></strong> soma (<code>+=</code>) gᵀ·x a <code>gW</code> e
            <code>g.sum(axis=0)</code> a <code>gb</code>, e devolve g·W;
          </li>
          <li><strong><code>ReLU.backward(g)</code></strong> devolve g vezes a máscara guardada;</li>
          <li>
            <strong><code>Sequential.backward(g)</code></strong> passa g pelas camadas, da última à primeira, e devolve o
            resultado;
          </li>
          <li>
            <strong><code>Sequential.zero_grad()</code></strong> enche de zeros cada array de gradiente, sem trocá-lo por outro.
          </li>
        </ul>
        <p>
          Monte <strong><code>rede</code></strong>, um <code>Sequential(Linear(3, 16), ReLU(), Linear(16, 1))</code>, e escreva
          <strong><code>grad_de(modelo, X, y)</code></strong>, que faz o forward e chama o backward com o gradiente de
          <code>bce_com_logits</code>, sem zerar nada. Com <strong><code>lote</code></strong> <code>= slice(0, 64)</code>, as 64
          primeiras linhas de <code>X_F</code> e <code>Y_F</code>, faça três experiências, olhando sempre a primeira camada:
        </p>
        <ol>
          <li>
            Zere os gradientes, chame <code>grad_de</code> e guarde em g1 uma cópia de <code>gW</code>. Chame de novo, sem zerar,
            e guarde outra cópia em g2.
          </li>
          <li>
            Zere. Passe as mesmas 64 linhas em 4 micro-lotes de 16, chamando o backward com o gradiente de cada um dividido por
            4. Copie o <code>gW</code> acumulado.
          </li>
          <li>
            Calcule a perda do lote com <code>W[2, 1]</code> aumentado de 10⁻⁶ e diminuído de 10⁻⁶. Depois, devolva o peso ao
            valor original.
          </li>
        </ol>
        <p>
          Crie e imprima o dicionário <strong><code>backward</code></strong>: <code>'dobra'</code> é a maior diferença absoluta
          entre g2 e 2·g1; <code>'acumulado'</code>, a maior entre o acumulado e g1; <code>'numerico'</code>, a primeira perda
          menos a segunda, dividida por 2 × 10⁻⁶; <code>'analitico'</code>, <code>g1[2, 1]</code>.
        </p>
      `,
      ...continuar(
        py`
          X_F, Y_F = dados_fraude()
        `,
        py`
          def linear_backward(self, g):
              self.gW += g.T @ self.x
              self.gb += g.sum(axis=0)
              return g @ self.W


          def relu_backward(self, g):
              return g * self.ativo


          def sequential_backward(self, g):
              for camada in reversed(self.camadas):
                  g = camada.backward(g)
              return g


          def zero_grad(self):
              for _, gradiente in self.parametros():
                  gradiente[...] = 0


          Linear.backward = linear_backward
          ReLU.backward = relu_backward
          Sequential.backward = sequential_backward
          Sequential.zero_grad = zero_grad


          def grad_de(modelo, X, y):
              _, g = bce_com_logits(modelo(X), y)
              modelo.backward(g)


          rede = Sequential(Linear(3, 16), ReLU(), Linear(16, 1))
          primeira = rede.camadas[0]
          lote = slice(0, 64)

          rede.zero_grad()
          grad_de(rede, X_F[lote], Y_F[lote])
          g1 = primeira.gW.copy()
          grad_de(rede, X_F[lote], Y_F[lote])
          g2 = primeira.gW.copy()

          rede.zero_grad()
          for k in range(4):
              micro = slice(16 * k, 16 * (k + 1))
              _, g = bce_com_logits(rede(X_F[micro]), Y_F[micro])
              rede.backward(g / 4)
          acumulado = primeira.gW.copy()

          primeira.W[2, 1] += 1e-6
          mais, _ = bce_com_logits(rede(X_F[lote]), Y_F[lote])
          primeira.W[2, 1] -= 2e-6
          menos, _ = bce_com_logits(rede(X_F[lote]), Y_F[lote])
          primeira.W[2, 1] += 1e-6

          backward = {
              'dobra': float(np.abs(g2 - 2 * g1).max()),
              'acumulado': float(np.abs(acumulado - g1).max()),
              'numerico': (mais - menos) / 2e-6,
              'analitico': float(g1[2, 1]),
          }
          print(backward)
        `,
      ),
      dica: 'Não precisa reescrever as classes: defina uma função, como linear_backward(self, g), e faça Linear.backward = linear_backward. Sem .copy(), g1 e g2 seriam o mesmo array.',
      verificacao: py`
        ${PEQUENA}


        def _soma_confere():
            m, x, y = _pequena(), X_F[:8], Y_F[:8]
            pares = list(m.parametros())
            W1, b1, W2, b2 = [p for p, _ in pares]
            h = np.maximum(0, x @ W1.T + b1)
            d2 = bce_com_logits(h @ W2.T + b2, y)[1]
            d1 = d2 @ W2 * (h > 0)
            for _ in range(2):
                m(x)
                devolvido = m.backward(d2.copy())
            certos = [d1.T @ x, d1.sum(axis=0), d2.T @ h, d2.sum(axis=0)]
            return (all(np.allclose(g, 2 * certo) for (_, g), certo in zip(pares, certos))
                    and np.allclose(devolvido, d1 @ W1))


        def _zero_confere():
            m = _pequena()
            gradientes = [g for _, g in m.parametros()]
            for g in gradientes:
                g += 1
            m.zero_grad()
            return all(g is vivo and not g.any() and p.any() for g, (p, vivo) in zip(gradientes, m.parametros()))


        _checar('dois backward sem zero_grad dão exatamente o dobro', lambda: backward['dobra'] < 1e-15)
        _checar('4 micro-lotes acumulados equivalem ao lote de 64', lambda: backward['acumulado'] < 1e-12)
        _checar('o backward confere com o gradiente numérico',
                lambda: abs(backward['numerico'] - backward['analitico']) < 1e-7)
        _checar('analitico confere: cerca de −0,0172', lambda: abs(backward['analitico'] - (${medidas.derivada.analitica})) < 1e-5)
        _checar('backward confere: soma aos gradientes de todos os pesos e vieses, e devolve o da entrada', _soma_confere)
        _checar('zero_grad confere: zera os arrays de gradiente que já existem', _zero_confere)
      `,
    },
    {
      titulo: 'O DataLoader',
      enunciado: html`
        <p>
          O serviço principal do <code>DataLoader</code> é decidir que linhas entram em cada lote. Escreva
          <strong><code>lotes(n, tamanho, embaralhar=False, r=None, descartar_ultimo=False)</code></strong>, que devolve os lotes
          de uma época: uma lista de arrays de índices.
        </p>
        <ul>
          <li>A ordem é 0, 1, …, n − 1. Com <code>embaralhar</code>, é <code>r.permutation(n)</code>.</li>
          <li>Os lotes são fatias seguidas dessa ordem, de <code>tamanho</code> índices. O último pode ser menor.</li>
          <li>
            Com <code>descartar_ultimo</code>, o <code>drop_last=True</code> do PyTorch, o último lote sai se estiver incompleto.
          </li>
        </ul>
        <p>
          Crie o gerador <strong><code>_r</code></strong> <code>= _rng('loader')</code> e <strong><code>L1</code></strong>
          <code>= lotes(10, 4, True, _r)</code>. Depois, o dicionário <strong><code>carregador</code></strong>:
        </p>
        <ul>
          <li><code>'tamanhos'</code>: a lista dos tamanhos dos lotes de <code>L1</code>;</li>
          <li><code>'sem_ultimo'</code>: a mesma lista para 10 amostras em lotes de 4, sem embaralhar e descartando o último;</li>
          <li><code>'cobre_todos'</code>: <code>True</code> se os índices de <code>L1</code>, juntos e ordenados, são 0, 1, …, 9;</li>
          <li>
            <code>'lotes_1600_64'</code> e <code>'lotes_1000_64'</code>: quantos lotes de 64 tem uma época de 1.600 e de 1.000
            exemplos, sem descartar nenhum.
          </li>
        </ul>
        <p>Imprima <code>carregador</code> e <code>L1</code>.</p>
      `,
      esqueleto: '',
      codigo: py`
        def lotes(n, tamanho, embaralhar=False, r=None, descartar_ultimo=False):
            ordem = r.permutation(n) if embaralhar else np.arange(n)
            fim = n - n % tamanho if descartar_ultimo else n
            return [ordem[i:i + tamanho] for i in range(0, fim, tamanho)]


        _r = _rng('loader')
        L1 = lotes(10, 4, True, _r)
        carregador = {
            'tamanhos': [len(indices) for indices in L1],
            'sem_ultimo': [len(indices) for indices in lotes(10, 4, descartar_ultimo=True)],
            'cobre_todos': np.array_equal(np.sort(np.concatenate(L1)), np.arange(10)),
            'lotes_1600_64': len(lotes(1600, 64)),
            'lotes_1000_64': len(lotes(1000, 64)),
        }
        print(carregador)
        print(L1)
      `,
      dica: 'Fatie com ordem[i:i + tamanho], para i em range(0, fim, tamanho). O fim é n ou, para descartar o lote incompleto, n - n % tamanho.',
      verificacao: py`
        def _em_listas(epoca):
            return [list(indices) for indices in epoca]


        def _sorteio_confere():
            r, gemeo = _rng('confere'), _rng('confere')
            return all(np.array_equal(np.concatenate(lotes(11, 3, True, r)), gemeo.permutation(11)) for _ in range(2))


        _checar('10 amostras em lotes de 4 viram 4, 4 e 2',
                lambda: list(carregador['tamanhos']) == [4, 4, 2] and list(carregador['sem_ultimo']) == [4, 4])
        _checar('embaralhado, cada amostra aparece uma vez por época',
                lambda: isinstance(carregador['cobre_todos'], (bool, np.bool_)) and carregador['cobre_todos'])
        _checar('1.600 exemplos dão 25 lotes de 64; 1.000 dão 16',
                lambda: carregador['lotes_1600_64'] == 25 and carregador['lotes_1000_64'] == 16)
        _checar('lotes confere: embaralhando, cada chamada tira de r uma ordem nova', _sorteio_confere)
        _checar('lotes confere: sem embaralhar, segue a ordem, e só descarta um lote incompleto',
                lambda: _em_listas(lotes(5, 2)) == [[0, 1], [2, 3], [4]]
                and _em_listas(lotes(5, 2, descartar_ultimo=True)) == [[0, 1], [2, 3]]
                and _em_listas(lotes(4, 2, descartar_ultimo=True)) == [[0, 1], [2, 3]])
      `,
    },
    {
      titulo: 'O laço de cinco passos, com e sem zero_grad',
      enunciado: html`
        <p>
          Junte as peças. Escreva
          <strong><code>treinar(modelo, X, y, epocas=10, lr=0.1, tamanho=64, zerar=True, embaralhar=True, semente=0)</code></strong>,
          que treina o modelo e o devolve. Crie <code>r = _rng('treino', semente)</code> uma vez só, antes das épocas. Em cada
          época, para cada lote de <code>lotes(len(X), tamanho, embaralhar, r)</code>:
        </p>
        <ol>
          <li>zere os gradientes, mas só se <code>zerar</code> for verdadeiro;</li>
          <li>faça o forward do lote;</li>
          <li>chame <code>bce_com_logits</code> com os rótulos do lote;</li>
          <li>faça o backward com o gradiente que ela devolve;</li>
          <li>subtraia de cada parâmetro <code>lr</code> vezes o seu gradiente, dentro do próprio array.</li>
        </ol>
        <p>
          Escreva <strong><code>acc(modelo, X, y)</code></strong>, que devolve a fração de acertos, um float. A previsão é fraude
          quando o logit é maior que 0. Separe as 1.600 primeiras linhas de <code>X_F</code> e <code>Y_F</code> em
          <strong><code>X_TR</code></strong> e <strong><code>Y_TR</code></strong>, e as 400 últimas em
          <strong><code>X_VA</code></strong> e <strong><code>Y_VA</code></strong>.
        </p>
        <p>
          Treine duas redes novas, <code>Sequential(Linear(3, 16), ReLU(), Linear(16, 1))</code>, por 10 épocas com
          <code>lr=0.1</code>: uma zerando os gradientes, outra não. Crie e imprima o dicionário
          <strong><code>laco</code></strong>, com as chaves <code>'com zero_grad'</code> e <code>'sem zero_grad'</code>. Cada uma
          guarda um dicionário com a <code>'perda'</code> e a <code>'acuracia'</code> na validação.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def treinar(modelo, X, y, epocas=10, lr=0.1, tamanho=64, zerar=True, embaralhar=True, semente=0):
            r = _rng('treino', semente)
            for _ in range(epocas):
                for linhas in lotes(len(X), tamanho, embaralhar, r):
                    if zerar:
                        modelo.zero_grad()
                    z = modelo(X[linhas])
                    _, g = bce_com_logits(z, y[linhas])
                    modelo.backward(g)
                    for parametro, gradiente in modelo.parametros():
                        parametro -= lr * gradiente
            return modelo


        def acc(modelo, X, y):
            return float(np.mean((modelo(X) > 0) == y))


        X_TR, Y_TR = X_F[:1600], Y_F[:1600]
        X_VA, Y_VA = X_F[1600:], Y_F[1600:]

        laco = {}
        for nome, zerar in [('com zero_grad', True), ('sem zero_grad', False)]:
            m = Sequential(Linear(3, 16), ReLU(), Linear(16, 1))
            treinar(m, X_TR, Y_TR, epocas=10, lr=0.1, zerar=zerar)
            laco[nome] = {'perda': bce_com_logits(m(X_VA), Y_VA)[0], 'acuracia': acc(m, X_VA, Y_VA)}
        print(laco)
      `,
      dica: 'parametro -= lr * gradiente muda o array da camada; parametro = parametro - lr * gradiente cria outro, e a rede não aprende. Crie uma rede nova para cada treino.',
      verificacao: py`
        ${PEQUENA}


        def _treino_confere(zerar, embaralhar):
            x, y, certo, r = X_F[:20], Y_F[:20], _pequena(), _rng('treino', 3)
            for _ in range(2):
                for linhas in lotes(20, 8, embaralhar, r):
                    if zerar:
                        certo.zero_grad()
                    certo.backward(bce_com_logits(certo(x[linhas]), y[linhas])[1])
                    for p, g in certo.parametros():
                        p -= 0.2 * g
            return np.allclose(treinar(_pequena(), x, y, 2, 0.2, 8, zerar, embaralhar, 3)(x), certo(x))


        _checar('com zero_grad, a rede passa de 94% na validação', lambda: laco['com zero_grad']['acuracia'] > 0.94)
        _checar('sem zero_grad, o treino roda sem erro nenhum, mas a perda de validação fica mais de 3 vezes maior',
                lambda: laco['sem zero_grad']['perda'] > 3 * laco['com zero_grad']['perda'])
        _checar('e a acurácia cai', lambda: laco['sem zero_grad']['acuracia'] < laco['com zero_grad']['acuracia'] - 0.03)
        _checar('treinar confere em 20 exemplos, com e sem zerar, com e sem embaralhar',
                lambda: _treino_confere(True, True) and _treino_confere(False, True) and _treino_confere(True, False))
        _checar('laco confere: a perda e a acurácia da rede certa, e a acurácia da outra, na validação',
                lambda: abs(laco['com zero_grad']['perda'] - ${medidas.zerar.com.perda}) < 0.002
                and abs(laco['com zero_grad']['acuracia'] - ${medidas.zerar.com.acuracia}) < 0.004
                and abs(laco['sem zero_grad']['acuracia'] - ${medidas.zerar.sem.acuracia}) < 0.02)
      `,
    },
    {
      titulo: 'shuffle=True importa',
      enunciado: html`
        <p>
          Os dados vieram de uma consulta com <code>ORDER BY fraude</code>: primeiro todas as transações legítimas, depois todas
          as fraudes. Reproduza isso. Ordene o treino pelo rótulo, com <code>np.argsort(Y_TR[:, 0], kind='stable')</code>, e
          guarde o resultado em <strong><code>X_ORD</code></strong> e <strong><code>Y_ORD</code></strong>.
        </p>
        <p>
          Treine nesses dados duas redes novas, 3 → 16 → 1 como as da etapa anterior, por 10 épocas e agora com
          <code>lr=0.3</code>: uma embaralhando, outra não. Crie o dicionário <strong><code>embaralhar</code></strong>, com as
          chaves <code>'shuffle=True'</code> e <code>'shuffle=False'</code>. Cada uma guarda um dicionário com duas medidas da
          validação: a <code>'acuracia'</code> e <code>'preve_fraude'</code>, a fração das linhas com logit maior que 0.
        </p>
        <p>Imprima o dicionário e a fração real de fraudes em <code>Y_VA</code>. Para que lado a rede sem embaralhar erra?</p>
      `,
      esqueleto: '',
      codigo: py`
        ordem = np.argsort(Y_TR[:, 0], kind='stable')
        X_ORD, Y_ORD = X_TR[ordem], Y_TR[ordem]

        embaralhar = {}
        for shuffle in [True, False]:
            m = Sequential(Linear(3, 16), ReLU(), Linear(16, 1))
            treinar(m, X_ORD, Y_ORD, epocas=10, lr=0.3, embaralhar=shuffle)
            embaralhar[f'shuffle={shuffle}'] = {
                'acuracia': acc(m, X_VA, Y_VA),
                'preve_fraude': float(np.mean(m(X_VA) > 0)),
            }
        print(embaralhar)
        print('fraudes de verdade:', Y_VA.mean())
      `,
      dica: 'Aplique os mesmos índices a X_TR e a Y_TR, e crie uma rede nova para cada treino. Sem embaralhar, os últimos lotes de toda época só têm fraudes.',
      verificacao: py`
        def _medidas_conferem(nome, acuracia, preve_fraude):
            medido = embaralhar[nome]
            return abs(medido['acuracia'] - acuracia) < 0.006 and abs(medido['preve_fraude'] - preve_fraude) < 0.004


        _checar('sem embaralhar, a rede perde mais de 3 pontos',
                lambda: embaralhar['shuffle=True']['acuracia'] - embaralhar['shuffle=False']['acuracia'] > 0.03)
        _checar('e passa a prever fraude demais', lambda: embaralhar['shuffle=False']['preve_fraude'] > Y_VA.mean() + 0.05)
        _checar('embaralhada, a taxa prevista fica perto da real',
                lambda: abs(embaralhar['shuffle=True']['preve_fraude'] - Y_VA.mean()) < 0.05)
        _checar('embaralhar confere: as medidas das duas redes na validação',
                lambda: _medidas_conferem('shuffle=True', ${medidas.embaralhar.com.acuracia}, ${medidas.embaralhar.com.preveFraude})
                and _medidas_conferem('shuffle=False', ${medidas.embaralhar.sem.acuracia}, ${medidas.embaralhar.sem.preveFraude}))
      `,
    },
    {
      titulo: 'train(), eval() e o modelo carregado',
      enunciado: html`
        <p>
          Falta uma camada que age de um jeito no treino e de outro na avaliação. Escreva a classe
          <strong><code>Dropout(p, semente=0)</code></strong>, que guarda <code>p</code>, <code>treino = True</code> e o seu
          gerador, <code>r = _rng('dropout', p, semente)</code>:
        </p>
        <ul>
          <li>
            Com <code>treino</code> verdadeiro, cada chamada sorteia a máscara
            <code>self.m = (self.r.uniform(size=x.shape) >= self.p) / (1 - self.p)</code> e devolve x vezes ela. O
            <code>backward(g)</code> devolve g vezes a mesma máscara.
          </li>
          <li>Com <code>treino</code> falso, a chamada devolve x, e o <code>backward</code> devolve g.</li>
          <li><code>parametros()</code> devolve uma lista vazia.</li>
        </ul>
        <p>
          Acrescente <strong><code>Sequential.train()</code></strong> e <strong><code>Sequential.eval()</code></strong>, que ligam
          e desligam o <code>treino</code> de todo <code>Dropout</code> e devolvem o próprio modelo. Escreva
          <strong><code>montar()</code></strong>, que devolve um
          <code>Sequential(Linear(3, 64), ReLU(), Dropout(0.5), Linear(64, 1))</code> novo. Então:
        </p>
        <ol>
          <li>Treine <strong><code>modelo</code></strong> <code>= treinar(montar(), X_TR, Y_TR, epocas=10, lr=0.1)</code>.</li>
          <li>
            Meça a acurácia na validação 20 vezes em modo train, na lista <strong><code>acc_train</code></strong>, e 20 vezes em
            modo eval, na lista <strong><code>acc_eval</code></strong>.
          </li>
          <li>
            Crie <strong><code>novo</code></strong> com <code>montar()</code>, ponha-o em modo eval e carregue nele o
            <code>state_dict</code> de <code>modelo</code>.
          </li>
        </ol>
        <p>
          Crie e imprima o dicionário <strong><code>modos</code></strong>. <code>'media_train'</code>, <code>'desvio_train'</code>,
          <code>'media_eval'</code> e <code>'desvio_eval'</code> são o <code>np.mean</code> e o <code>np.std</code> de cada lista.
          <code>'carregado_igual'</code> é <code>True</code> se <code>novo</code> e <code>modelo</code>, os dois em modo eval, dão
          saídas idênticas em <code>X_VA</code>.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        class Dropout:
            def __init__(self, p, semente=0):
                self.p = p
                self.treino = True
                self.r = _rng('dropout', p, semente)

            def __call__(self, x):
                if not self.treino:
                    return x
                self.m = (self.r.uniform(size=x.shape) >= self.p) / (1 - self.p)
                return x * self.m

            def backward(self, g):
                return g * self.m if self.treino else g

            def parametros(self):
                return []


        def mudar_modo(modelo, treino):
            for camada in modelo.camadas:
                if isinstance(camada, Dropout):
                    camada.treino = treino
            return modelo


        Sequential.train = lambda self: mudar_modo(self, True)
        Sequential.eval = lambda self: mudar_modo(self, False)


        def montar():
            return Sequential(Linear(3, 64), ReLU(), Dropout(0.5), Linear(64, 1))


        modelo = treinar(montar(), X_TR, Y_TR, epocas=10, lr=0.1)
        modelo.train()
        acc_train = [acc(modelo, X_VA, Y_VA) for _ in range(20)]
        modelo.eval()
        acc_eval = [acc(modelo, X_VA, Y_VA) for _ in range(20)]

        novo = montar().eval()
        novo.load_state_dict(modelo.state_dict())

        modos = {
            'media_train': float(np.mean(acc_train)),
            'desvio_train': float(np.std(acc_train)),
            'media_eval': float(np.mean(acc_eval)),
            'desvio_eval': float(np.std(acc_eval)),
            'carregado_igual': np.array_equal(novo(X_VA), modelo(X_VA)),
        }
        print(modos)
      `,
      dica: 'treinar deixa o modelo em modo train: validar logo depois, sem chamar eval(), é justamente o erro que você vai medir. Para comparar as saídas, use np.array_equal.',
      verificacao: py`
        def _dropout_confere():
            camada, x = Dropout(0.2, 5), np.ones((100, 40))
            saida = camada(x).copy()
            if not (np.allclose(np.unique(saida), [0, 1.25]) and abs(np.mean(saida == 0) - 0.2) < 0.04
                    and np.allclose(camada.backward(3 * x), 3 * saida)):
                return False
            camada.treino = False
            return np.all(camada(x) == 1) and np.all(camada.backward(x) == 1)


        def _acertos(m):
            return np.mean((m(X_VA) > 0) == Y_VA)


        def _modos_conferem():
            m = Sequential(Dropout(0.5), ReLU(), Dropout(0.2))
            ligados = lambda: [m.camadas[0].treino, m.camadas[2].treino]
            return m.eval() is m and not any(ligados()) and m.train() is m and all(ligados())


        _checar('em modo train, a acurácia muda a cada chamada', lambda: modos['desvio_train'] > 0.003)
        _checar('e fica abaixo da de modo eval', lambda: modos['media_eval'] - modos['media_train'] > 0.02)
        _checar('em modo eval, é sempre a mesma', lambda: modos['desvio_eval'] < 1e-12)
        _checar('o state_dict carregado reproduz o modelo',
                lambda: isinstance(modos['carregado_igual'], (bool, np.bool_)) and modos['carregado_igual']
                and novo is not modelo and np.array_equal(novo.eval()(X_VA), modelo.eval()(X_VA)))
        _checar('Dropout confere: no treino, zera a fração p e amplia o resto, na ida e na volta; fora dele, não muda nada',
                _dropout_confere)
        _checar('train() e eval() conferem: mudam todo Dropout e devolvem o modelo', _modos_conferem)
        _checar('modos confere: as duas médias são as da validação',
                lambda: abs(modos['media_eval'] - _acertos(modelo.eval())) < 1e-3
                and abs(modos['media_train'] - ${medidas.modos.train}) < 0.015)
        _checar('modelo confere: a perda na validação é a de quem treinou só com X_TR',
                lambda: abs(bce_com_logits(modelo.eval()(X_VA), Y_VA)[0] - ${medidas.modos.perda}) < 0.005)
      `,
    },
  ],
});
