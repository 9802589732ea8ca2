/*
 * Builds an eight-stage backpropagation project whose numerical work is Python text held in
 * TypeScript templates, and exports it beside a table of reference results. A shared setup text
 * supplies data, weights and a loss; each stage then pairs an exercise statement with a solution,
 * a hint and checks. Stages depend on order: the matrix backward written in the third is called
 * again by the timing and mini-batch stages. The checks do not read the reference table but carry
 * their own literals for many of the same quantities, so a changed size, seed or solution has to
 * be carried into both places.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Os números do projeto que o artigo cita. */
export const medidas = {
  autograd: {
    perda: 0.0962,
    gradW2: [-0.0768, -0.0486],
    gradW1: [
      [-0.0133, 0.0107],
      [-0.0067, 0.0053],
    ],
  },
  /** O erro da derivada numérica com eps de 10⁻¹ a 10⁻¹². */
  erroPorEps: {
    frente: [0.14, 0.015, 1.5e-3, 1.5e-4, 1.5e-5, 1.5e-6, 1.5e-7, 2.2e-8, 4.7e-7, 4.2e-7, 1.3e-5, 5e-4],
    central: [2.7e-3, 2.7e-5, 2.7e-7, 2.7e-9, 2.9e-11, 1e-10, 1e-10, 1e-10, 2.2e-8, 4.2e-7, 9.3e-6, 5.7e-5],
  },
  /** Do erro do backward certo, só a potência de dez é a mesma em toda máquina. */
  conferencia: { expoenteDoCerto: -11, erroDoBug: 0.15 },
  custo: { parametros: 1761, forwards: 3522 },
  logistica: {
    passoDos90: 33,
    /** A acurácia no começo de alguns dos 300 passos. */
    passos: [1, 5, 9, 13, 17, 21, 25, 29, 33, 37, 41, 50, 75, 100, 125, 150, 200, 225, 250, 275, 300],
    entropia: [
      0.284, 0.311, 0.342, 0.398, 0.467, 0.547, 0.766, 0.86, 0.908, 0.929, 0.933, 0.93, 0.929, 0.929, 0.929,
      0.928, 0.928, 0.928, 0.928, 0.928, 0.928,
    ],
    mse: [
      0.284, 0.289, 0.292, 0.298, 0.303, 0.306, 0.308, 0.311, 0.314, 0.317, 0.319, 0.329, 0.352, 0.383, 0.4,
      0.423, 0.453, 0.463, 0.469, 0.473, 0.477,
    ],
  },
  taxas: [
    { taxa: 0.005, passos: 1309 },
    { taxa: 0.02, passos: 325 },
    { taxa: 0.035, passos: 185 },
    { taxa: 0.039, passos: 174 },
    { taxa: 0.041, passos: 'diverge' },
  ],
  ruido: [
    { lote: 8, erro: 2.25 },
    { lote: 32, erro: 1.05 },
    { lote: 128, erro: 0.56 },
    { lote: 512, erro: 0.25 },
  ],
  memoria: { floats: 6_553_600, tudo: 25, raiz: 5, k50: 13 },
};

/**
 * The stages rely on these shapes. iniciar zips the sizes with themselves shifted by one, so [4,
 * 5, 3, 1] gives weights of 4×5, 5×3 and 3×1, each drawn with deviation √(2/inputs), about 0.71
 * for 4 inputs. The generator keys carry the sizes and the seed, and the figures expected by the
 * checks hold for these keys. perda_rede takes column 0 of the (n, 1) output because y has shape
 * (n,); without that, broadcasting would yield an n×n matrix and a wrong mean. The clip keeps both
 * logarithms finite when the sigmoid saturates at 0 or 1.
 */
const SETUP = py`
  import zlib
  import math
  import time
  import numpy as np

  ${RNG}

  def sigmoide(z):
      return 1 / (1 + np.exp(-z))

  def dados(n=500, d=10, semente=0):
      """Duas classes separadas por uma regra não linear das quatro primeiras features."""
      X = _rng('dados', n, d, semente).normal(size=(n, d))
      y = (X[:, 0] * X[:, 1] + np.sin(2 * X[:, 2]) + 0.5 * X[:, 3] > 0).astype(float)
      return X, y

  def iniciar(tamanhos, semente=0):
      """Um par [W, b] por camada, com W de formato (entradas, saídas)."""
      r = _rng('pesos', tuple(tamanhos), semente)
      return [[r.normal(0, math.sqrt(2 / a), size=(a, b)), np.zeros(b)]
              for a, b in zip(tamanhos, tamanhos[1:])]

  def perda_rede(rede, X, y):
      """A entropia cruzada média do MLP: tanh nas camadas ocultas e sigmoide na saída."""
      a = X
      for W, b in rede[:-1]:
          a = np.tanh(a @ W + b)
      W, b = rede[-1]
      p = np.clip(sigmoide(a @ W + b)[:, 0], 1e-12, 1 - 1e-12)
      return float(-np.mean(y * np.log(p) + (1 - y) * np.log(1 - p)))
`;

/**
 * In the first stage, visitar lists a node after its parents, so the reversed walk reaches it once
 * its users have added their shares: with a = 3 and quadrado = a * a used three times, quadrado
 * gathers 1 + 6 + 1 = 8 before a receives 8 · (3 + 3) = 48. The matrix backward tests i > 0
 * because the first input is X, not a tanh output. medir edits weights in place, so each must be
 * restored before the next. In descer, 0.041 scales the steep coordinate by −1.05 per step, hence
 * 'diverge'.
 */
export default montarProjeto({
  prefixo: 'pbkp',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Um autograd de bolso',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> escrever o backpropagation em numpy e conferir cada peça. Um gradiente errado quase
          nunca dá mensagem de erro: a rede só aprende pior. Por isso, aqui, tudo se mede. Já existem
          <code>dados(n, d, semente)</code>, que devolve <code>X</code> e <code>y</code> de duas classes;
          <code>iniciar(tamanhos)</code>, que sorteia uma rede; <code>sigmoide</code>; e
          <code>perda_rede(rede, X, y)</code>, a entropia cruzada de um MLP com tanh nas camadas ocultas e sigmoide na saída.
          <code>math</code>, <code>time</code> e <code>np</code> estão importados.
        </p>
        <p>
          <strong>Esta etapa:</strong> complete a classe <strong><code>Valor</code></strong>, um número que lembra de onde
          veio. Cada operação devolve um <code>Valor</code> novo, com os operandos em <code>pais</code> e a derivada do
          resultado em relação a cada um em <code>locais</code>. Ela precisa de:
        </p>
        <ul>
          <li>
            <code>a + b</code> e <code>a * b</code>, também com um número comum de qualquer lado (<code>__add__</code>,
            <code>__radd__</code>, <code>__mul__</code> e <code>__rmul__</code>);
          </li>
          <li>
            <code>a - b</code>, em que <code>b</code> pode ser um número (<code>__sub__</code>); <code>a ** k</code>, com
            <code>k</code> inteiro (<code>__pow__</code>); e <code>a.sigmoide()</code>;
          </li>
          <li>
            <code>backward()</code>: põe 1 no <code>grad</code> da saída e volta pelo grafo. Cada nó soma ao
            <code>grad</code> de cada pai o seu próprio <code>grad</code> vezes a derivada local. Um nó só passa o gradiente
            adiante depois de recebê-lo de todos os que o usam.
          </li>
        </ul>
        <p>
          Depois monte a rede 2-2-1 do exemplo resolvido, sem vieses: <code>x</code> = [1.0, 0.5], <code>w1</code> = [[0.5,
          -0.3], [0.8, 0.2]] e <code>w2</code> = [0.6, -0.4], com cada número dentro de um <code>Valor</code>. O neurônio
          oculto <code>h[j]</code> é a sigmoide de
          <code>x[0] * w1[0][j] + x[1] * w1[1][j]</code>, e <code>y_hat</code>, a de
          <code>h[0] * w2[0] + h[1] * w2[1]</code>. Crie:
        </p>
        <ul>
          <li><strong><code>L</code></strong>: o <code>Valor</code> da perda, <code>0.5 * (y_hat - 1.0) ** 2</code>;</li>
          <li>
            <strong><code>grad_w2</code></strong> e <strong><code>grad_w1</code></strong>: os gradientes dos pesos depois de
            <code>L.backward()</code>, em listas de floats arrumadas como <code>w2</code> e <code>w1</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          class Valor:
              def __init__(self, dado, pais=(), locais=()):
                  self.dado, self.grad = float(dado), 0.0
                  self.pais, self.locais = pais, locais
        `,
        // Os métodos continuam a classe do esqueleto: o recuo deles tem que chegar ao Python.
        py`
              def __add__(self, outro):
                  outro = outro if isinstance(outro, Valor) else Valor(outro)
                  return Valor(self.dado + outro.dado, (self, outro), (1.0, 1.0))

              def __mul__(self, outro):
                  outro = outro if isinstance(outro, Valor) else Valor(outro)
                  return Valor(self.dado * outro.dado, (self, outro), (outro.dado, self.dado))

              __radd__, __rmul__ = __add__, __mul__

              def __sub__(self, outro):
                  return self + (-1.0) * outro

              def __pow__(self, k):
                  return Valor(self.dado ** k, (self,), (k * self.dado ** (k - 1),))

              def sigmoide(self):
                  s = 1 / (1 + math.exp(-self.dado))
                  return Valor(s, (self,), (s * (1 - s),))

              def backward(self):
                  ordem, vistos = [], set()

                  def visitar(no):
                      if id(no) not in vistos:
                          vistos.add(id(no))
                          for pai in no.pais:
                              visitar(pai)
                          ordem.append(no)

                  visitar(self)
                  self.grad = 1.0
                  for no in reversed(ordem):
                      for pai, local in zip(no.pais, no.locais):
                          pai.grad += no.grad * local

          x = [Valor(1.0), Valor(0.5)]
          w1 = [[Valor(0.5), Valor(-0.3)], [Valor(0.8), Valor(0.2)]]
          w2 = [Valor(0.6), Valor(-0.4)]
          h = [(x[0] * w1[0][j] + x[1] * w1[1][j]).sigmoide() for j in range(2)]
          y_hat = (h[0] * w2[0] + h[1] * w2[1]).sigmoide()
          L = 0.5 * (y_hat - 1.0) ** 2
          L.backward()
          grad_w2 = [w.grad for w in w2]
          grad_w1 = [[w.grad for w in linha] for linha in w1]
          print('perda:', round(L.dado, 4))
          print('grad_w2:', np.round(grad_w2, 4).tolist())
          print('grad_w1:', np.round(grad_w1, 4).tolist())
        `,
      ),
      dica: 'A derivada local de a·b em relação a a é b. No backward, faça uma visita recursiva que põe cada nó numa lista uma vez só, depois dos pais dele, e percorra a lista de trás para a frente. Acumule com +=: um valor usado duas vezes recebe os dois caminhos.',
      verificacao: py`
        def _operacoes():
            a, b = Valor(3.0), Valor(2.0)
            saida = 1 + 2 * (a - b) ** 3 * 4 + 5
            saida.backward()
            return np.allclose([saida.dado, a.grad, b.grad], [14, 24, -24])

        def _dois_caminhos():
            a = Valor(3.0)
            quadrado = a * a
            (quadrado + (quadrado * 2 + 1) * 3 + quadrado).backward()
            return abs(a.grad - 48) < 1e-9

        _checar('a perda é 0,0962, como no exemplo', lambda: abs(L.dado - 0.0962) < 1e-4)
        _checar('∂L/∂W₂ = δ₂ × h = (−0,0768; −0,0486)',
                lambda: abs(grad_w2[0] + 0.0768) < 1e-4 and abs(grad_w2[1] + 0.0486) < 1e-4)
        _checar('∂L/∂W₁ bate com a tabela',
                lambda: np.allclose(grad_w1, [[-0.0133, 0.0107], [-0.0067, 0.0053]], rtol=0, atol=1e-4))
        _checar('Valor confere em outra conta, com números comuns dos dois lados', _operacoes)
        _checar('backward confere: um valor usado mais de uma vez soma todos os caminhos', _dois_caminhos)
      `,
    },
    {
      titulo: 'Diferenças finitas e o tamanho do eps',
      enunciado: html`
        <p>
          Para conferir uma derivada, dá para medi-la: mexa um pouco em w e veja quanto a função muda. Mas quanto é "um
          pouco"? Teste numa função de derivada conhecida. Defina <code>f_teste(w)</code> = e<sup>w</sup>·sen w,
          <code>w0</code> = 1.0 e <code>exata</code>, a derivada em <code>w0</code>: e<sup>w</sup>·(sen w + cos w).
        </p>
        <p>Para cada k de 1 a 12, use eps = 10<sup>−k</sup> nas duas fórmulas:</p>
        <ul>
          <li>para frente: (f(w + eps) − f(w)) / eps;</li>
          <li>central: (f(w + eps) − f(w − eps)) / (2·eps).</li>
        </ul>
        <p>Crie dois dicionários:</p>
        <ul>
          <li>
            <strong><code>erro_eps</code></strong>: para cada inteiro k, <code>{'frente': …, 'central': …}</code>, com o erro
            absoluto de cada fórmula;
          </li>
          <li>
            <strong><code>melhor</code></strong>: para <code>'frente'</code> e para <code>'central'</code>, o k de menor erro.
            No empate, o menor k.
          </li>
        </ul>
        <p>Antes de rodar, aposte: o menor eps ganha?</p>
      `,
      esqueleto: '',
      codigo: py`
        def f_teste(w):
            return math.exp(w) * math.sin(w)

        w0 = 1.0
        exata = math.exp(w0) * (math.sin(w0) + math.cos(w0))
        erro_eps = {}
        for k in range(1, 13):
            eps = 10.0 ** -k
            frente = (f_teste(w0 + eps) - f_teste(w0)) / eps
            central = (f_teste(w0 + eps) - f_teste(w0 - eps)) / (2 * eps)
            erro_eps[k] = {'frente': abs(frente - exata), 'central': abs(central - exata)}
        melhor = {metodo: min(erro_eps, key=lambda k: erro_eps[k][metodo]) for metodo in ('frente', 'central')}
        print(melhor)
        for k, erros in erro_eps.items():
            print(f"k = {k:2}: {erros['frente']:.1e} {erros['central']:.1e}")
      `,
      dica: 'min(erro_eps, key=...) devolve a chave de menor erro. Espere um vale: com eps grande, a fórmula erra por causa da curvatura (truncamento); com eps minúsculo, a subtração de dois números quase iguais perde os algarismos (cancelamento).',
      verificacao: py`
        _checar('a central erra 10 mil vezes menos que a de frente com eps = 10⁻⁴',
                lambda: erro_eps[4]['central'] * 1e4 < erro_eps[4]['frente'])
        _checar('o melhor eps da central fica entre 10⁻⁴ e 10⁻⁷', lambda: 4 <= melhor['central'] <= 7)
        _checar('com eps = 10⁻¹², as duas pioram muito',
                lambda: all(erro_eps[12][m] > 1000 * erro_eps[melhor[m]][m] for m in ('frente', 'central')))
        _checar('erro_eps confere: k vai de 1 a 12, e os primeiros erros são os esperados',
                lambda: sorted(erro_eps) == list(range(1, 13))
                and np.allclose([[erro_eps[k]['frente'], erro_eps[k]['central']] for k in (1, 2, 3)],
                                [[0.144, 2.74e-3], [0.0147, 2.73e-5], [1.47e-3, 2.73e-7]], rtol=0.02, atol=0))
        _checar('melhor confere: é o k de menor erro de cada fórmula',
                lambda: all(erro_eps[melhor[m]][m] == min(abs(e[m]) for e in erro_eps.values())
                            for m in ('frente', 'central')))
      `,
    },
    {
      titulo: 'O backward de um MLP, conferido',
      enunciado: html`
        <p>
          Agora, com matrizes. Uma rede de <code>iniciar</code> é uma lista de pares <code>[W, b]</code>, um por camada, e cada
          camada calcula <code>a @ W + b</code>. O <code>y</code> é um vetor de n rótulos. Escreva três funções:
        </p>
        <ul>
          <li>
            <strong><code>backward(rede, X, y)</code></strong>: os gradientes de <code>perda_rede</code>, numa lista de pares
            <code>(gW, gb)</code> com a ordem e os formatos da rede. Faça o forward guardando a entrada <code>a</code> de cada
            camada. Na saída, <code>delta</code> é (ŷ − y)/n, uma coluna de formato (n, 1). Da última camada para a primeira,
            <code>gW</code> é <code>a.T @ delta</code>, <code>gb</code> é <code>delta.sum(axis=0)</code>, e o delta da
            camada anterior é <code>(delta @ W.T) * (1 - a ** 2)</code>, porque a derivada da tanh é 1 − tanh².
          </li>
          <li>
            <strong><code>grad_numerico(rede, X, y, eps=1e-5)</code></strong>: a mesma lista, pela diferença central em cada
            peso e em cada viés. A rede tem que sair como entrou.
          </li>
          <li>
            <strong><code>erro_relativo(g1, g2)</code></strong>: junta todos os números de cada lista num vetor e devolve o
            float ‖u − v‖ / (‖u‖ + ‖v‖), em que u e v são os dois vetores e ‖·‖ é <code>np.linalg.norm</code>.
          </li>
        </ul>
        <p>Com <code>X, y = dados(n=64, d=4)</code> e <code>pequena = iniciar([4, 5, 3, 1])</code>, crie:</p>
        <ul>
          <li><strong><code>erro_bp</code></strong>: o erro relativo entre o backward e o gradiente numérico;</li>
          <li>
            <strong><code>erro_bug</code></strong>: o mesmo com <code>bugada</code>, a lista do backward com um defeito de
            propósito: o <code>gW</code> da primeira camada, e só ele, multiplicado por 0,5.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def backward(rede, X, y):
            entradas = [X]
            for W, b in rede[:-1]:
                entradas.append(np.tanh(entradas[-1] @ W + b))
            W, b = rede[-1]
            delta = (sigmoide(entradas[-1] @ W + b) - y[:, None]) / len(y)
            gradientes = []
            for i in reversed(range(len(rede))):
                a = entradas[i]
                gradientes.append((a.T @ delta, delta.sum(axis=0)))
                if i > 0:
                    delta = (delta @ rede[i][0].T) * (1 - a ** 2)
            return gradientes[::-1]

        def grad_numerico(rede, X, y, eps=1e-5):
            def medir(parametros):
                g = np.zeros_like(parametros)
                for i in np.ndindex(parametros.shape):
                    original = parametros[i]
                    parametros[i] = original + eps
                    mais = perda_rede(rede, X, y)
                    parametros[i] = original - eps
                    menos = perda_rede(rede, X, y)
                    parametros[i] = original
                    g[i] = (mais - menos) / (2 * eps)
                return g

            return [(medir(W), medir(b)) for W, b in rede]

        def erro_relativo(g1, g2):
            u, v = (np.concatenate([parte.ravel() for par in g for parte in par]) for g in (g1, g2))
            return float(np.linalg.norm(u - v) / (np.linalg.norm(u) + np.linalg.norm(v)))

        X, y = dados(n=64, d=4)
        pequena = iniciar([4, 5, 3, 1])
        numerico = grad_numerico(pequena, X, y)
        erro_bp = erro_relativo(backward(pequena, X, y), numerico)
        bugada = backward(pequena, X, y)
        bugada[0] = (0.5 * bugada[0][0], bugada[0][1])
        erro_bug = erro_relativo(bugada, numerico)
        print(f'backward certo: {erro_bp:.1e} | com o bug: {erro_bug:.1e}')
      `,
      dica: 'np.ndindex(W.shape) percorre todos os índices de uma matriz. Guarde o peso, some eps, meça a perda, faça o mesmo com −eps e devolva o peso ao lugar. Cuidado com ŷ − y: uma coluna (n, 1) menos um vetor (n,) dá uma matriz (n, n). Use y[:, None].',
      verificacao: py`
        _X, _y = dados(n=20, d=4, semente=1)
        _vetor = lambda g: np.concatenate([np.ravel(parte) for par in g for parte in par])

        def _outra_rede():
            return [[W, b + 0.3] for W, b in iniciar([4, 3, 3, 1], semente=1)]

        def _derivada(camada, parte, i):
            perdas = []
            for eps in (1e-5, -1e-5):
                rede = _outra_rede()
                rede[camada][parte][i] += eps
                perdas.append(perda_rede(rede, _X, _y))
            return (perdas[0] - perdas[1]) / 2e-5

        _certo = [_derivada(c, p, i) for c, par in enumerate(_outra_rede()) for p in (0, 1)
                  for i in np.ndindex(par[p].shape)]

        def _confere(funcao):
            rede = _outra_rede()
            return (np.allclose(_vetor(funcao(rede, _X, _y)), _certo, rtol=0, atol=1e-7)
                    and np.allclose(_vetor(rede), _vetor(_outra_rede()), rtol=0, atol=1e-9))

        _checar('o backward bate com o numérico (erro relativo < 10⁻⁷)', lambda: erro_bp < 1e-7)
        _checar('o bug aparece com erro relativo acima de 10⁻²', lambda: erro_bug > 1e-2)
        _checar('backward confere em outra rede, sem alterá-la', lambda: _confere(backward))
        _checar('grad_numerico confere em outra rede, sem alterá-la', lambda: _confere(grad_numerico))
        _checar('erro_relativo confere: entre uma lista e o triplo dela, dá 0,5',
                lambda: abs(erro_relativo(_outra_rede(), [[3 * W, 3 * b] for W, b in _outra_rede()]) - 0.5) < 1e-6)
        _checar('erro_bug confere: cerca de 0,15', lambda: abs(erro_bug - 0.1485) < 0.005)
        _checar('erro_bp confere: não é zero, porque o numérico é uma aproximação', lambda: erro_bp > 0)
      `,
    },
    {
      titulo: 'Por que não usar só o numérico',
      enunciado: html`
        <p>
          O gradiente numérico é fácil de escrever e não pede derivada nenhuma. Por que não treinar com ele? Ponha os dois no
          relógio, com <code>X4, y4 = dados(n=200, d=20)</code> e <code>grande = iniciar([20, 32, 32, 1])</code>.
        </p>
        <p>
          Uma única chamada é rápida demais para o relógio do navegador, que pode marcar zero. Por isso
          <code>cronometrar(funcao, *argumentos)</code> já vem pronta: ela repete a chamada por um tempo, em várias rodadas, e
          fica com a melhor. Crie:
        </p>
        <ul>
          <li><code>n_param</code>: quantos pesos e vieses a rede tem;</li>
          <li>
            <strong><code>t_forward</code></strong> e <strong><code>t_backward</code></strong>: os segundos de uma chamada de
            <code>perda_rede</code> e de uma de <code>backward</code>, que inclui o seu próprio forward;
          </li>
          <li>
            <code>forwards_numerico</code>: quantas vezes <code>grad_numerico</code> chamaria <code>perda_rede</code>. Faça a
            conta, sem rodá-lo;
          </li>
          <li>
            <strong><code>custo</code></strong>: um dicionário com <code>'parametros'</code> (o <code>n_param</code>),
            <code>'backward_sobre_forward'</code> (<code>t_backward / t_forward</code>) e <code>'numerico_sobre_backward'</code> (o
            tempo de todos esses forwards dividido pelo do backward).
          </li>
        </ul>
        <p>
          Os tempos mudam com a máquina e a cada execução. A ordem de grandeza das razões, não. Como o <code>backward</code>
          inclui um forward, a primeira razão deve passar de 1. Se não passar, veja se os dois usam a mesma rede e os mesmos
          dados, e rode de novo: um computador ocupado estraga a medida.
        </p>
      `,
      ...continuar(
        py`
          def cronometrar(funcao, *argumentos):
              """Os segundos de uma chamada, na melhor de 5 rodadas de pelo menos 0,03 s."""
              tempos = []
              for _ in range(5):
                  chamadas, decorrido, t = 0, 0.0, time.perf_counter()
                  while decorrido < 0.03:
                      funcao(*argumentos)
                      chamadas += 1
                      decorrido = time.perf_counter() - t
                  tempos.append(decorrido / chamadas)
              return min(tempos)
        `,
        py`
          X4, y4 = dados(n=200, d=20)
          grande = iniciar([20, 32, 32, 1])
          n_param = sum(W.size + b.size for W, b in grande)
          t_forward = cronometrar(perda_rede, grande, X4, y4)
          t_backward = cronometrar(backward, grande, X4, y4)
          forwards_numerico = 2 * n_param
          custo = {
              'parametros': n_param,
              'backward_sobre_forward': t_backward / t_forward,
              'numerico_sobre_backward': forwards_numerico * t_forward / t_backward,
          }
          print({nome: round(valor, 1) for nome, valor in custo.items()})
        `,
      ),
      dica: 'Passe a função sem chamá-la: cronometrar(perda_rede, grande, X4, y4). A diferença central pede duas perdas por parâmetro. Já o backward reaproveita as ativações do forward: custa mais ou menos um forward a mais, e não um por peso.',
      verificacao: py`
        from functools import cache as _cache
        from time import perf_counter as _relogio

        @_cache
        def _nova_medida():
            # Um computador ocupado estraga uma medida. Antes de recusá-la, mede de novo, alternando os dois.
            argumentos = (iniciar([20, 32, 32, 1]), *dados(n=200, d=20))
            tempos = {perda_rede: [], backward: []}
            for _ in range(15):
                for funcao, rodadas in tempos.items():
                    chamadas, decorrido, inicio = 0, 0.0, _relogio()
                    while decorrido < 0.03:
                        funcao(*argumentos)
                        chamadas, decorrido = chamadas + 1, _relogio() - inicio
                    rodadas.append(decorrido / chamadas)
                razao = min(tempos[backward]) / min(tempos[perda_rede])
                if razao < 5:
                    break
            return razao

        _checar('a rede tem 1.761 parâmetros', lambda: custo['parametros'] == 1761)
        _checar('o backward custa poucos forwards',
                lambda: custo['backward_sobre_forward'] < 5 or _nova_medida() < 5)
        _checar('o numérico seria centenas de vezes mais lento',
                lambda: custo['numerico_sobre_backward'] > 200 or 3522 / _nova_medida() > 200)
        _checar('custo confere: as razões vêm dos dois tempos, com 2 forwards por parâmetro',
                lambda: 0.01 < t_backward / t_forward < 100
                and abs(custo['backward_sobre_forward'] - t_backward / t_forward) < 0.06
                and abs(custo['numerico_sobre_backward'] * t_backward / t_forward / 3522 - 1) < 0.05)
      `,
    },
    {
      titulo: 'Sigmoide com MSE ou com entropia cruzada',
      enunciado: html`
        <p>
          Um neurônio com sigmoide começa errado e cheio de certeza. Qual perda o tira de lá? Os dados já vêm prontos, e a
          primeira coluna de <code>X5</code>, só de uns, faz o papel do viés. Crie:
        </p>
        <ul>
          <li>
            <strong><code>grad_z(perda, p, y)</code></strong>: ∂L/∂z, o gradiente antes da sigmoide, para números ou arrays.
            Com <code>perda</code> igual a <code>'mse'</code>, L = ½(p − y)², e ele é (p − y)·p·(1 − p). Com
            <code>'entropia'</code>, é p − y.
          </li>
          <li>
            <strong><code>errado_confiante</code></strong>: um dicionário com esse gradiente para <code>'mse'</code> e para
            <code>'entropia'</code>, em p = 0,999 e y = 0.
          </li>
          <li>
            <code>treinar_logistica(perda, X, y, passos=300, lr=0.5)</code>: parte de w = (−4, −3, 3, −3). Em cada passo,
            calcula <code>p = sigmoide(X @ w)</code>, anota a acurácia de <code>p > 0.5</code> (de 0 a 1) e só então
            atualiza w com o gradiente médio dos n exemplos. Devolve a lista das acurácias.
          </li>
          <li><strong><code>curvas</code></strong>: um dicionário com a lista de cada perda, em <code>X5</code> e <code>y5</code>.</li>
          <li>
            <strong><code>passos_ate_90</code></strong>: para cada perda, o primeiro passo em que a acurácia anotada é 0,9 ou
            mais, contando os passos de 1. Se isso nunca acontece, <code>None</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          r5 = _rng('logistica')
          X5 = np.column_stack([np.ones(1000), r5.normal(size=(1000, 3))])
          y5 = (X5[:, 1:] @ np.array([2.0, -1.0, 1.5]) + r5.normal(0, 0.5, 1000) > 0).astype(float)
        `,
        py`
          def grad_z(perda, p, y):
              return (p - y) * p * (1 - p) if perda == 'mse' else p - y

          def treinar_logistica(perda, X, y, passos=300, lr=0.5):
              w = np.array([-4.0, -3.0, 3.0, -3.0])
              acuracias = []
              for _ in range(passos):
                  p = sigmoide(X @ w)
                  acuracias.append(float(np.mean((p > 0.5) == y)))
                  w -= lr * (X.T @ grad_z(perda, p, y)) / len(y)
              return acuracias

          errado_confiante = {perda: grad_z(perda, 0.999, 0) for perda in ('mse', 'entropia')}
          curvas = {perda: treinar_logistica(perda, X5, y5) for perda in ('mse', 'entropia')}
          passos_ate_90 = {
              perda: next((passo for passo, acuracia in enumerate(curva, start=1) if acuracia >= 0.9), None)
              for perda, curva in curvas.items()
          }
          print('errado e confiante:', {perda: round(g, 6) for perda, g in errado_confiante.items()})
          print('chega a 90% no passo:', passos_ate_90)
          print('acurácia final:', {perda: round(curva[-1], 3) for perda, curva in curvas.items()})
        `,
      ),
      dica: 'O passo subtrai de w o valor lr * X.T @ grad_z(perda, p, y) / n. enumerate(curva, start=1) conta os passos de 1. Com MSE, o fator p·(1 − p) quase zera justamente nos exemplos mais errados.',
      verificacao: py`
        _checar('errado e confiante, o MSE dá gradiente mil vezes menor',
                lambda: errado_confiante['entropia'] / errado_confiante['mse'] > 900)
        _checar('com entropia cruzada, chega a 90% em menos de 100 passos',
                lambda: passos_ate_90['entropia'] is not None and passos_ate_90['entropia'] < 100)
        _checar('com MSE, não chega em 300', lambda: passos_ate_90['mse'] is None)
        _checar('grad_z e errado_confiante conferem',
                lambda: np.allclose([grad_z('mse', 0.2, 1.0), grad_z('entropia', 0.2, 1.0)], [-0.128, -0.8])
                and np.allclose([errado_confiante['mse'], errado_confiante['entropia']], [0.000998, 0.999], rtol=0.01))
        _checar('curvas confere: em 300 passos, vai de 28% a 48% com MSE e a 93% com entropia cruzada',
                lambda: all(len(curvas[perda]) == 300
                            and np.allclose([curvas[perda][0], curvas[perda][-1]], [0.284, fim], rtol=0, atol=0.006)
                            for perda, fim in (('mse', 0.477), ('entropia', 0.928))))
        _checar('passos_ate_90 confere: com entropia cruzada, é o passo 33, contando de 1',
                lambda: passos_ate_90['entropia'] == 33)
      `,
    },
    {
      titulo: 'O limite da taxa de aprendizado',
      enunciado: html`
        <p>
          Até onde dá para aumentar a taxa de aprendizado? Numa tigela, a resposta é exata. Use a perda ½·wᵀAw, com
          <code>A = np.diag([1.0, 50.0])</code>: a curvatura é 1 numa direção e 50 na outra. O gradiente é
          <code>A @ w</code>.
        </p>
        <p>
          Escreva <strong><code>descer(lr, passos=2000, tol=1e-6)</code></strong>. Ela parte de w = (1, 1) e, depois de cada
          passo do gradiente descendente:
        </p>
        <ol>
          <li>devolve <code>'diverge'</code> se alguma coordenada não é finita ou passa de 10⁶ em valor absoluto;</li>
          <li>senão, se a perda ficou abaixo de <code>tol</code>, devolve quantos passos deu, contando este.</li>
        </ol>
        <p>Se os passos acabam antes, ela devolve <code>passos</code>. Crie também:</p>
        <ul>
          <li><strong><code>limite</code></strong>: 2 dividido pela maior curvatura;</li>
          <li>
            <strong><code>taxas</code></strong>: um dicionário com o resultado de <code>descer</code> para cada uma das taxas
            <code>0.005</code>, <code>0.02</code>, <code>0.035</code>, <code>0.039</code> e <code>0.041</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        A = np.diag([1.0, 50.0])

        def descer(lr, passos=2000, tol=1e-6):
            w = np.array([1.0, 1.0])
            for passo in range(1, passos + 1):
                w = w - lr * (A @ w)
                if not np.isfinite(w).all() or np.abs(w).max() > 1e6:
                    return 'diverge'
                if 0.5 * w @ A @ w < tol:
                    return passo
            return passos

        limite = 2 / 50
        taxas = {lr: descer(lr) for lr in (0.005, 0.02, 0.035, 0.039, 0.041)}
        print('limite:', limite)
        print(taxas)
      `,
      dica: 'A perda é 0.5 * w @ A @ w. Na direção de curvatura 50, cada passo multiplica a coordenada por 1 − 50·lr, e |1 − 50·lr| < 1 pede lr < 0,04. A direção plana, de curvatura 1, é a que demora.',
      verificacao: py`
        _checar('acima de 2/λ_max, diverge', lambda: taxas[0.041] == 'diverge')
        _checar('logo abaixo do limite ainda converge', lambda: isinstance(taxas[0.039], (int, np.integer)))
        _checar('com lr pequeno, a direção plana leva mais de mil passos', lambda: taxas[0.005] > 1000)
        _checar('taxas confere: 1.309, 325, 185 e 174 passos',
                lambda: [taxas[lr] for lr in (0.005, 0.02, 0.035, 0.039)] == [1309, 325, 185, 174])
        _checar('descer confere com outros valores de passos e de tol',
                lambda: descer(0.005, passos=50) == 50 and descer(0.02, tol=0.01) == 97)
        _checar('limite confere: 0,04', lambda: abs(limite - 0.04) < 1e-9)
      `,
    },
    {
      titulo: 'O ruído do mini-batch',
      enunciado: html`
        <p>
          Na prática, cada passo usa o gradiente de um lote sorteado, o <em>mini-batch</em>. Quanto ele se afasta do gradiente
          dos dados inteiros? Use <code>X7, y7 = dados(n=4096, d=10)</code> e <code>rede7 = iniciar([10, 16, 1])</code>, e
          olhe só para o <code>gW</code> da primeira camada. Crie:
        </p>
        <ul>
          <li><strong><code>g_total</code></strong>: esse gradiente, dado por <code>backward</code> nas 4.096 linhas.</li>
          <li>
            <strong><code>ruido(B, repeticoes=40)</code></strong>: cria o gerador <code>r = _rng('lotes', B)</code> uma vez.
            Em cada repetição, sorteia as linhas com <code>r.choice(4096, B, replace=False)</code>, calcula o gradiente
            <code>g</code> do lote e anota ‖g − g_total‖ / ‖g_total‖, com <code>np.linalg.norm</code>. Devolve a média, um
            float.
          </li>
          <li>
            <strong><code>ruido_lote</code></strong>: um dicionário com <code>ruido(B)</code> para B igual a 8, 32, 128 e 512.
          </li>
        </ul>
        <p>Cada lote é 4 vezes o anterior. O erro também cai 4 vezes?</p>
      `,
      esqueleto: '',
      codigo: py`
        X7, y7 = dados(n=4096, d=10)
        rede7 = iniciar([10, 16, 1])
        g_total = backward(rede7, X7, y7)[0][0]

        def ruido(B, repeticoes=40):
            r = _rng('lotes', B)
            erros = []
            for _ in range(repeticoes):
                lote = r.choice(4096, B, replace=False)
                g = backward(rede7, X7[lote], y7[lote])[0][0]
                erros.append(np.linalg.norm(g - g_total) / np.linalg.norm(g_total))
            return float(np.mean(erros))

        ruido_lote = {B: ruido(B) for B in (8, 32, 128, 512)}
        print({B: round(erro, 3) for B, erro in ruido_lote.items()})
      `,
      dica: 'backward(...)[0][0] é o gW da primeira camada. Use as mesmas linhas em X7 e em y7. O gradiente do lote é uma média de B exemplos, e o desvio padrão de uma média cai com 1/√B.',
      verificacao: py`
        _checar('com 8 exemplos, o erro passa do tamanho do próprio gradiente', lambda: ruido_lote[8] > 1)
        _checar('de 8 para 512, cai perto de 8 vezes (√64)', lambda: 6 < ruido_lote[8] / ruido_lote[512] < 11)
        _checar('ruido_lote confere: cerca de 2,25, 1,05, 0,56 e 0,25',
                lambda: np.allclose([ruido_lote[B] for B in (8, 32, 128, 512)], [2.251, 1.046, 0.557, 0.251],
                                    rtol=0.008, atol=0))

        # ruido lê rede7, que o estudante pode ter mudado depois.
        rede7 = iniciar([10, 16, 1])
        _checar('com 3 repetições, ruido(8, 3) é cerca de 1,89', lambda: np.isclose(ruido(8, 3), 1.894, rtol=0.008))
      `,
    },
    {
      titulo: 'A memória do backward',
      enunciado: html`
        <p>
          O seu <code>backward</code> guarda a entrada de cada camada até a hora de voltar por ela. Numa rede funda, isso
          pesa. O <em>checkpointing</em> guarda só uma camada a cada k e, na volta, refaz o forward de um bloco de k camadas
          por vez.
        </p>
        <p>
          Escreva <strong><code>memoria(camadas, largura, lote, checkpoint=None)</code></strong>, que devolve
          <code>{'floats': …, 'forwards_extras': …}</code>. Cada camada guardada ocupa <code>lote * largura</code> floats.
        </p>
        <ul>
          <li>Sem checkpoint, todas as camadas ficam guardadas, e não há forward extra.</li>
          <li>
            Com <code>checkpoint</code> igual a k, ficam <code>camadas / k</code> camadas, arredondando para cima, mais as k do
            bloco refeito. Somados, os blocos custam 1 forward extra.
          </li>
        </ul>
        <p>Para 100 camadas de largura 1.024 e um lote de 64, crie dois dicionários:</p>
        <ul>
          <li>
            <strong><code>mem</code></strong>: o resultado de <code>memoria</code> em <code>'tudo'</code> (sem checkpoint),
            <code>'raiz'</code> (k = 10) e <code>'k=50'</code>;
          </li>
          <li>
            <strong><code>mb</code></strong>: nas mesmas chaves, os megabytes. Um float32 ocupa 4 bytes, e 1 MB tem 1024²
            bytes.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def memoria(camadas, largura, lote, checkpoint=None):
            if checkpoint is None:
                return {'floats': camadas * lote * largura, 'forwards_extras': 0}
            guardadas = math.ceil(camadas / checkpoint) + checkpoint
            return {'floats': guardadas * lote * largura, 'forwards_extras': 1}

        mem = {nome: memoria(100, 1024, 64, k) for nome, k in (('tudo', None), ('raiz', 10), ('k=50', 50))}
        mb = {nome: conta['floats'] * 4 / 1024 ** 2 for nome, conta in mem.items()}
        print({nome: round(valor, 1) for nome, valor in mb.items()})
      `,
      dica: 'Com checkpoints, o total é (math.ceil(camadas / k) + k) * lote * largura. Uma parcela cai com k e a outra sobe: a soma é menor perto de k = √camadas.',
      verificacao: py`
        _checar('sem checkpoint, 25 MB', lambda: abs(mb['tudo'] - 25) < 0.01)
        _checar('com k = √100, 5 vezes menos, por um forward a mais',
                lambda: abs(mb['raiz'] - 5) < 0.01 and mem['raiz']['forwards_extras'] == 1)
        _checar('k grande demais desperdiça: o trecho recalculado pesa', lambda: mb['k=50'] > mb['raiz'])
        _checar('mb confere: 13 MB com k = 50', lambda: abs(mb['k=50'] - 13) < 0.01)
        _checar('memoria confere em outra rede, com um k que não divide o número de camadas',
                lambda: [(m['floats'], m['forwards_extras']) for m in (memoria(10, 8, 4), memoria(10, 8, 4, 3))]
                == [(320, 0), (224, 1)])
      `,
    },
  ],
});
