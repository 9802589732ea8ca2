/*
 * Defines an eight-step Python project in which a student builds attention and the parts around
 * it, measures what each contributes, and ends with a full block and its parameter count. The
 * Python lives in template strings: shared setup, then per step a statement, starter code, a
 * solution, a hint and checks. Steps build on each other, so their order matters: later solutions
 * call atencao, posicional, multi_cabeca and params_atencao, defined earlier. Many checks compare
 * the student's results with underscore-prefixed reimplementations spliced in as text, fed by the
 * same named random draws. The exported medidas repeats figures these steps produce, so changing a
 * draw or size affects both.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * softmax subtracts the row maximum before exp, so large scores don't overflow: [1000, 1001]
 * becomes [-1, 0] and gives about 0.27 and 0.73. A score of -inf gets weight 0, but a row made
 * only of -inf would give NaN, so a mask must leave one score open per row. In ordenadas, labels
 * alternate 0, 1, 0, 1; rows are sorted upwards and the even ones reversed, which is what makes
 * class 0 descend. Each value v becomes sin(v) to sin(8v), then cos(v) to cos(8v), so d must be
 * even. semente is part of the generator key, separating training data from test data.
 */
const SETUP = py`
  import math
  import zlib

  import numpy as np


  ${RNG}


  def softmax(z, eixo=-1):
      e = np.exp(z - np.max(z, axis=eixo, keepdims=True))
      return e / e.sum(axis=eixo, keepdims=True)


  def ordenadas(n, T=8, d=16, semente=0):
      y = (np.arange(n) % 2).astype(float)
      valores = np.sort(_rng('ordem', n, T, d, semente).uniform(-1, 1, (n, T)), axis=1)
      valores[::2] = valores[::2, ::-1]
      angulos = valores[:, :, None] * np.arange(1, d // 2 + 1)
      return np.concatenate([np.sin(angulos), np.cos(angulos)], axis=2), y
`;

/** O que o artigo e as questões citam deste projeto. */
export const medidas = {
  escala: [
    { d: 4, desvio: 2.0, sem: 0.49, com: 0.3 },
    { d: 16, desvio: 4.0, sem: 0.71, com: 0.31 },
    { d: 64, desvio: 8.0, sem: 0.85, com: 0.31 },
    { d: 256, desvio: 15.6, sem: 0.93, com: 0.32 },
  ],
  mudancaSemMascara: 10.9,
  memoria: [
    { n: 1000, gb: 2.0 },
    { n: 2000, gb: 8.2 },
    { n: 4000, gb: 32.8 },
    { n: 8192, gb: 137.4 },
    { n: 32768, gb: 2199.0 },
  ],
  acuracia: { sem: 0.525, com: 0.89 },
  gpt2: {
    atencao: 2_362_368,
    feedForward: 4_722_432,
    normas: 3072,
    bloco: 7_087_872,
    embeddings: 39_383_808,
    normaFinal: 1536,
    total: 124_439_808,
  },
};

/** A atenção refeita à parte, para as checagens não dependerem da função do estudante. */
const ATENCAO = py`
  def _atencao(Q, K, V, mascara=False):
      pesos = np.where(mascara, 0, np.exp(Q @ K.T / Q.shape[1] ** 0.5))
      pesos /= pesos.sum(axis=1, keepdims=True)
      return pesos @ V, pesos


  _igual = lambda a, b, tol=1e-5: np.shape(a) == np.shape(b) and np.allclose(a, b, atol=tol)
`;

/**
 * Reference encoding for the checks of steps 4 and 7, written with loops so that it shares no
 * logic with the student's vectorised posicional. coluna runs over 0, 2, 4…, so it already equals
 * 2i in the exponent. The loop over sin and cos must stay innermost: that puts each sine right
 * beside its cosine, while swapping the loops would group all sines first and fail correct
 * answers. With d = 4, row 1 uses the angles 1 and 0.01, giving 0.8415, 0.5403, 0.0100, 0.99995;
 * row 0 is 0, 1, 0, 1. An odd d would yield d + 1 columns.
 */
const POSICIONAL = py`
  def _posicional(n, d):
      return np.array([[f(pos / 10000 ** (coluna / d)) for coluna in range(0, d, 2) for f in (np.sin, np.cos)]
                       for pos in range(n)])
`;

/** A atenção de várias cabeças e um caso pequeno para prová-la: 4 tokens com d = 6. */
const CABECAS = py`
  ${ATENCAO}


  def _multi_cabeca(X, Wq, Wk, Wv, Wo, h, mascara=False):
      fatias = zip(*(np.hsplit(X @ W, h) for W in (Wq, Wk, Wv)))
      return np.hstack([_atencao(*fatia, mascara)[0] for fatia in fatias]) @ Wo


  _X = _rng('prova').normal(0, 1, (4, 6))
  _W = _rng('prova', 'pesos').normal(0, 0.5, (4, 6, 6))
`;

/**
 * Draw order is part of the contract: one generator serves several draws, so swapping two of them
 * changes every later number. Step 5's check redraws Xm, then four matrices at once as (4, 16, 16)
 * with deviation 0.25 = 1/√16, matching the four separate draws. Step 7 names its weights Wq7, Wk7
 * and Wv7 because step 8 still needs step 5's Wq, Wk, Wv and Wo. Step 8's total adds up as (50257
 * + 1024) × 768 = 39,383,808 for embeddings, 12 × 7,087,872 for blocks and 1,536 for the last
 * norm: 124,439,808.
 */
export default montarProjeto({
  prefixo: 'patn',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A atenção do exemplo, conferida',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um Transformer é feito de poucas peças, e cada uma cabe em algumas linhas de numpy. Você
          vai escrever uma por uma e medir o que acontece quando ela falta. No fim, monta o bloco inteiro e confere, até o
          último dígito, os 124 milhões de parâmetros do GPT-2. Já existem <code>np</code>, <code>math</code> e:
        </p>
        <ul>
          <li>
            <code>softmax(z, eixo)</code>: transforma escores em pesos que somam 1. Sem <code>eixo</code>, trabalha linha por
            linha. Um escore −∞ recebe peso 0;
          </li>
          <li><code>ordenadas(n)</code>: n sequências, crescentes ou decrescentes, para a etapa 7;</li>
          <li><code>_rng(nome)</code>: um gerador de números aleatórios, sempre o mesmo para o mesmo nome.</li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> escreva <strong><code>atencao(Q, K, V, mascara=None)</code></strong>, com um token por
          linha em cada matriz.
        </p>
        <ol>
          <li>Calcule os escores Q × Kᵀ ÷ √d, em que d é o número de colunas de Q.</li>
          <li>
            Se vier uma <code>mascara</code>, uma matriz booleana do formato dos escores, troque por <code>-np.inf</code> os
            escores em que ela é <code>True</code>. Aqui, <code>True</code> quer dizer "proibido olhar".
          </li>
          <li>Os pesos são a softmax de cada linha. Devolva o par (pesos × V, pesos), nessa ordem.</li>
        </ol>
        <p>
          As matrizes do código inicial são as do exemplo resolvido do artigo. Aplique a função a elas, sem máscara, e guarde
          o resultado em <strong><code>saida</code></strong> e <strong><code>pesos</code></strong>, sem arredondar.
        </p>
      `,
      ...continuar(
        py`
          # Uma linha por token: gato, comeu, peixe
          Q = np.array([[1.0, 0.0], [0.0, 2.0], [1.0, 1.0]])
          K = np.array([[1.0, 0.0], [0.0, 1.0], [1.0, 1.0]])
          V = np.array([[1.0, 0.0], [0.0, 1.0], [2.0, 2.0]])
        `,
        py`
          def atencao(Q, K, V, mascara=None):
              escores = Q @ K.T / math.sqrt(Q.shape[-1])
              if mascara is not None:
                  escores = np.where(mascara, -np.inf, escores)
              pesos = softmax(escores)
              return pesos @ V, pesos


          saida, pesos = atencao(Q, K, V)
          print(pesos.round(4))
          print(saida.round(4))
        `,
      ),
      dica: 'O produto de matrizes é @, e a transposta é K.T. np.where(mascara, -np.inf, escores) troca os escores proibidos; faça isso antes da softmax, e só se mascara is not None.',
      verificacao: py`
        ${ATENCAO}
        _Q, _K, _V = np.hsplit(_rng('prova').normal(0, 1, (4, 8)), [3, 6])
        _M = np.array([[0, 1, 0, 1], [0, 0, 1, 0], [1, 0, 0, 0], [0, 0, 0, 0]], dtype=bool)
        _checar('os pesos do exemplo: 0,4011; 0,1978; 0,4011 na 1ª linha',
                lambda: _igual(pesos[0], [0.4011, 0.1978, 0.4011], 1e-4))
        _checar('as saídas do exemplo: (1,2033; 1), (1; 1,3374), (1,2552; 1,2552)',
                lambda: _igual(saida, [[1.2033, 1.0], [1.0, 1.3374], [1.2552, 1.2552]], 1e-4))
        _checar('cada linha de pesos soma 1', lambda: np.allclose(np.sum(pesos, axis=1), 1))
        _checar('atencao confere com outras matrizes: 4 tokens, Q e K com 3 colunas, V com 2',
                lambda: all(_igual(atencao(_Q, _K, _V)[i], _atencao(_Q, _K, _V)[i]) for i in (0, 1)))
        _checar('atencao confere com máscara: peso 0 onde ela é True, e o resto da linha soma 1',
                lambda: all(_igual(atencao(_Q, _K, _V, _M)[i], _atencao(_Q, _K, _V, _M)[i]) for i in (0, 1)))
      `,
    },
    {
      titulo: 'Por que dividir por √d',
      enunciado: html`
        <p>
          O √d da fórmula faz diferença? Meça com consultas e chaves sorteadas. Crie uma vez só o gerador
          <code>_r = _rng('escala')</code>; <code>_r.normal(0, 1, formato)</code> sorteia normais padrão. Para d = 4, 16, 64 e
          256, nessa ordem:
        </p>
        <ol>
          <li>
            Sorteie <code>q</code> e depois <code>k</code>, os dois de formato (2000, d). Calcule <code>produtos</code>: os
            2.000 produtos escalares de cada linha de q com a mesma linha de k.
          </li>
          <li>
            Sorteie as chaves, de formato (500, 10, d), e depois as consultas, de formato (500, d, 1). O produto
            <code>chaves @ consultas</code> traz os escores de 500 consultas, cada uma contra as suas 10 chaves. Guarde-o em
            <code>notas</code>, com o formato (500, 10).
          </li>
        </ol>
        <p>
          Crie o dicionário <strong><code>escala</code></strong>. Em cada <code>escala[d]</code> fica outro dicionário, com
          três floats:
        </p>
        <ul>
          <li><code>'desvio'</code>: o desvio padrão de <code>produtos</code>, com <code>.std()</code>;</li>
          <li>
            <code>'peso_max_sem'</code>: aplique a softmax a cada linha de <code>notas</code>, pegue o maior peso da linha e
            tire a média das 500;
          </li>
          <li><code>'peso_max_com'</code>: o mesmo, com os escores divididos por √d antes da softmax.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        _r = _rng('escala')
        escala = {}
        for d in [4, 16, 64, 256]:
            q = _r.normal(0, 1, (2000, d))
            k = _r.normal(0, 1, (2000, d))
            produtos = (q * k).sum(axis=1)
            notas = (_r.normal(0, 1, (500, 10, d)) @ _r.normal(0, 1, (500, d, 1)))[:, :, 0]
            escala[d] = {
                'desvio': float(produtos.std()),
                'peso_max_sem': float(softmax(notas).max(axis=1).mean()),
                'peso_max_com': float(softmax(notas / math.sqrt(d)).max(axis=1).mean()),
            }
            print(d, {nome: round(valor, 3) for nome, valor in escala[d].items()})
      `,
      dica: 'Os produtos linha a linha são (q * k).sum(axis=1), e [:, :, 0] tira o último eixo de um array (500, 10, 1). Para ler o resultado: com 10 chaves, um peso máximo perto de 0,1 é a atenção espalhada por igual; perto de 1, é a softmax saturada num token só.',
      verificacao: py`
        _de = lambda nome: np.array([escala[d][nome] for d in (4, 16, 64, 256)])
        _checar('o desvio de q·k cresce como √d: perto de 2, 4, 8 e 16',
                lambda: np.all(np.abs(_de('desvio') / [2, 4, 8, 16] - 1) < 0.1))
        _checar('sem dividir, a softmax satura quando d cresce',
                lambda: escala[256]['peso_max_sem'] > 0.9 and escala[4]['peso_max_sem'] < 0.6)
        _checar('dividindo por √d, o peso máximo fica no mesmo patamar para todo d',
                lambda: np.ptp(_de('peso_max_com')) < 0.05)
        _checar('escala confere: o peso máximo vai de cerca de 0,5 a 0,93 sem a divisão e fica perto de 0,3 com ela',
                lambda: np.allclose(_de('peso_max_sem'), [0.5, 0.72, 0.86, 0.93], atol=0.05)
                and np.allclose(_de('peso_max_com'), 0.315, atol=0.04))
      `,
    },
    {
      titulo: 'A máscara causal',
      enunciado: html`
        <p>
          Um gerador de texto não pode olhar o futuro. Para ter certeza de que ele não olha, mude o último token e veja se os
          anteriores percebem. Com <code>n = 5</code> tokens, crie:
        </p>
        <ul>
          <li>
            <strong><code>X5</code></strong>: <code>_rng('causal').normal(0, 1, (5, 4))</code>. Ele serve de Q, de K e de V;
          </li>
          <li>
            <strong><code>futuro</code></strong>: a matriz booleana 5 × 5 que é <code>True</code> só acima da diagonal. Cada
            token pode olhar para si mesmo;
          </li>
          <li><strong><code>pesos_causais</code></strong>: os pesos de <code>atencao(X5, X5, X5, futuro)</code>;</li>
          <li><strong><code>X5b</code></strong>: uma cópia de X5, com 10 somado a todos os números do último token;</li>
          <li>
            <code>com</code>: o par de saídas da atenção, a de X5 e a de X5b, com a máscara; e <code>sem</code>, o mesmo par sem
            ela. X5b também serve de Q, de K e de V.
          </li>
        </ul>
        <p>Depois crie o dicionário <strong><code>causal</code></strong>:</p>
        <ul>
          <li><code>'acima_da_diagonal'</code>: o maior valor de <code>pesos_causais</code> acima da diagonal;</li>
          <li><code>'linhas_somam_1'</code>: se todas as linhas somam 1, com <code>np.allclose</code>;</li>
          <li>
            <code>'com_mascara_muda_antes'</code> e <code>'sem_mascara_muda_antes'</code>: em cada par, a maior diferença
            absoluta entre as duas saídas, contando só os 4 primeiros tokens.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        n = 5
        X5 = _rng('causal').normal(0, 1, (n, 4))
        futuro = np.triu(np.ones((n, n), dtype=bool), k=1)
        pesos_causais = atencao(X5, X5, X5, futuro)[1]

        X5b = X5.copy()
        X5b[-1] += 10
        com = [atencao(X, X, X, futuro)[0] for X in (X5, X5b)]
        sem = [atencao(X, X, X)[0] for X in (X5, X5b)]

        causal = {
            'acima_da_diagonal': float(pesos_causais[futuro].max()),
            'linhas_somam_1': np.allclose(pesos_causais.sum(axis=1), 1),
            'com_mascara_muda_antes': float(np.abs(com[0] - com[1])[:-1].max()),
            'sem_mascara_muda_antes': float(np.abs(sem[0] - sem[1])[:-1].max()),
        }
        print(causal)
      `,
      dica: 'np.triu(np.ones((n, n), dtype=bool), k=1) deixa True só acima da diagonal. Use X5.copy(): com X5b = X5, os dois nomes apontam para o mesmo array, e somar 10 muda os dois.',
      verificacao: py`
        ${ATENCAO}
        _X = _rng('causal').normal(0, 1, (5, 4))
        _futuro = np.arange(5) > np.arange(5)[:, None]
        _checar('nenhum peso acima da diagonal, e as linhas continuam somando 1',
                lambda: causal['acima_da_diagonal'] == 0 and causal['linhas_somam_1'])
        _checar('com máscara, mudar o último token não muda nada antes dele',
                lambda: causal['com_mascara_muda_antes'] == 0)
        _checar('sem máscara, os tokens anteriores "espiam" o futuro', lambda: causal['sem_mascara_muda_antes'] > 1)
        _checar('futuro e pesos_causais conferem: cada token vê a si mesmo e os anteriores',
                lambda: np.array_equal(futuro, _futuro) and _igual(pesos_causais, _atencao(_X, _X, _X, _futuro)[1]))
        _checar('causal confere: sem máscara, a maior mudança nos 4 primeiros tokens é de cerca de 10,9',
                lambda: abs(causal['sem_mascara_muda_antes'] - 10.9) < 0.06)
      `,
    },
    {
      titulo: 'A atenção não sabe a ordem',
      enunciado: html`
        <p>
          Embaralhe os tokens de uma frase. Se a atenção não vê a ordem, cada token recebe a mesma saída de antes, só que em
          outra linha. Confira isso, e depois conserte.
        </p>
        <p>
          Escreva <strong><code>posicional(n, d)</code></strong>, que devolve um array de formato (n, d), com d par. Na linha
          pos, contada de 0, cada par de colunas i = 0, 1, …, d/2 − 1 usa o ângulo pos ÷ 10000<sup>2i/d</sup>. A coluna 2i
          recebe o seno dele, e a coluna 2i + 1, o cosseno. Depois crie:
        </p>
        <ul>
          <li><strong><code>X6</code></strong>: <code>_rng('perm').normal(0, 1, (6, 8))</code>;</li>
          <li>
            <strong><code>s1</code></strong>: a saída da auto-atenção de X6 (Q = K = V, sem máscara); e
            <strong><code>s2</code></strong>, a de <code>X6[perm]</code>, os tokens embaralhados;
          </li>
          <li><strong><code>P6</code></strong>: <code>posicional(6, 8)</code>;</li>
          <li>
            <strong><code>t1</code></strong> e <strong><code>t2</code></strong>: as mesmas duas saídas, com P6 somado aos
            tokens antes da atenção. Em t2, embaralhe primeiro e some depois: cada token ganha o vetor da sua posição nova.
          </li>
        </ul>
        <p>Reúna tudo no dicionário <strong><code>ordem_pos</code></strong>:</p>
        <ul>
          <li><code>'sem_posicao_so_reordena'</code>: se s2 é igual a <code>s1[perm]</code>, com <code>np.allclose</code>;</li>
          <li><code>'com_posicao_so_reordena'</code>: o mesmo para t2 e <code>t1[perm]</code>;</li>
          <li><code>'pe_00'</code> e <code>'pe_01'</code>: os dois primeiros valores da linha 0 de P6;</li>
          <li><code>'pe_faixa'</code>: o maior valor absoluto de <code>posicional(100, 16)</code>.</li>
        </ul>
      `,
      ...continuar(
        'perm = [3, 0, 5, 1, 4, 2]',
        py`
          def posicional(n, d):
              angulos = np.arange(n)[:, None] / 10000 ** (2 * np.arange(d // 2) / d)
              P = np.zeros((n, d))
              P[:, 0::2] = np.sin(angulos)
              P[:, 1::2] = np.cos(angulos)
              return P


          X6 = _rng('perm').normal(0, 1, (6, 8))
          P6 = posicional(6, 8)
          s1, s2 = [atencao(X, X, X)[0] for X in (X6, X6[perm])]
          t1, t2 = [atencao(X, X, X)[0] for X in (X6 + P6, X6[perm] + P6)]

          ordem_pos = {
              'sem_posicao_so_reordena': np.allclose(s2, s1[perm]),
              'com_posicao_so_reordena': np.allclose(t2, t1[perm]),
              'pe_00': float(P6[0, 0]),
              'pe_01': float(P6[0, 1]),
              'pe_faixa': float(np.abs(posicional(100, 16)).max()),
          }
          print(ordem_pos)
        `,
      ),
      dica: 'P[:, 0::2] são as colunas pares e P[:, 1::2], as ímpares. Confira com o artigo: posicional(2, 4)[1] dá 0,8415; 0,5403; 0,0100; 0,99995. A entrada de t2 é X6[perm] + P6, e não (X6 + P6)[perm].',
      verificacao: py`
        ${ATENCAO}
        ${POSICIONAL}
        _X, _P, _perm = _rng('perm').normal(0, 1, (6, 8)), _posicional(6, 8), [3, 0, 5, 1, 4, 2]
        _checar('sem posição, embaralhar os tokens só embaralha as saídas',
                lambda: ordem_pos['sem_posicao_so_reordena'] == True)
        _checar('com a posição somada, a ordem passa a mudar o resultado',
                lambda: ordem_pos['com_posicao_so_reordena'] == False)
        _checar('a posição 0 vale (sen 0, cos 0) = (0, 1), e os valores ficam entre −1 e 1',
                lambda: ordem_pos['pe_00'] == 0 and ordem_pos['pe_01'] == 1 and 0.99 < ordem_pos['pe_faixa'] <= 1)
        _checar('posicional confere, valor por valor, com d = 4 e com d = 16',
                lambda: all(_igual(posicional(n, d), _posicional(n, d)) for n, d in [(3, 4), (20, 16)]))
        _checar('s1, s2, t1 e t2 conferem',
                lambda: all(_igual(obtida, _atencao(X, X, X)[0])
                            for obtida, X in [(s1, _X), (s2, _X[_perm]), (t1, _X + _P), (t2, _X[_perm] + _P)]))
      `,
    },
    {
      titulo: 'Várias cabeças',
      enunciado: html`
        <p>
          Até aqui, os próprios tokens serviram de Q, K e V. Agora entram as matrizes de pesos, todas d × d. Escreva
          <strong><code>multi_cabeca(X, Wq, Wk, Wv, Wo, h, mascara=None)</code></strong>:
        </p>
        <ol>
          <li>Calcule Q = X × Wq, K = X × Wk e V = X × Wv.</li>
          <li>Reparta as d colunas de cada uma em h fatias seguidas, de d ÷ h colunas. Cada fatia é de uma cabeça.</li>
          <li>Rode <code>atencao</code> em cada cabeça, com a mesma máscara.</li>
          <li>Ponha as h saídas lado a lado, na ordem, e multiplique por Wo. Devolva só essa matriz.</li>
        </ol>
        <p>
          Escreva também <strong><code>params_atencao(d)</code></strong>: o número de parâmetros de uma camada completa, com
          quatro matrizes d × d e d vieses para cada uma.
        </p>
        <p>
          Com <code>_r = _rng('mh')</code> e <code>d = 16</code>, sorteie <strong><code>Xm</code></strong>, de formato (5, 16),
          com <code>_r.normal(0, 1, ...)</code>. Depois sorteie <strong><code>Wq</code>, <code>Wk</code>, <code>Wv</code></strong>
          e <strong><code>Wo</code></strong>, nessa ordem, de normais com média 0 e desvio padrão 1 ÷ √d. Calcule
          <strong><code>uma</code></strong>, a <code>multi_cabeca</code> de Xm com h = 1, e <strong><code>direta</code></strong>, a saída de <code>atencao</code>
          sobre Xm × Wq, Xm × Wk e Xm × Wv, multiplicada por Wo. Crie o dicionário <strong><code>cabecas</code></strong>:
        </p>
        <ul>
          <li><code>'h1_igual_direta'</code>: se as duas são iguais, com <code>np.allclose</code>;</li>
          <li><code>'forma_h4'</code>: o formato da saída com h = 4;</li>
          <li><code>'h4_diferente'</code>: se essa saída é diferente de <code>uma</code>;</li>
          <li><code>'params_512'</code>: <code>params_atencao(512)</code>.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def multi_cabeca(X, Wq, Wk, Wv, Wo, h, mascara=None):
            Q, K, V = X @ Wq, X @ Wk, X @ Wv
            d_k = Q.shape[1] // h
            saidas = []
            for j in range(h):
                fatia = slice(j * d_k, (j + 1) * d_k)
                saidas.append(atencao(Q[:, fatia], K[:, fatia], V[:, fatia], mascara)[0])
            return np.concatenate(saidas, axis=1) @ Wo


        def params_atencao(d):
            return 4 * (d * d + d)


        _r = _rng('mh')
        d = 16
        Xm = _r.normal(0, 1, (5, d))
        Wq, Wk, Wv, Wo = [_r.normal(0, 1 / math.sqrt(d), (d, d)) for _ in range(4)]

        uma = multi_cabeca(Xm, Wq, Wk, Wv, Wo, 1)
        quatro = multi_cabeca(Xm, Wq, Wk, Wv, Wo, 4)
        direta = atencao(Xm @ Wq, Xm @ Wk, Xm @ Wv)[0] @ Wo
        cabecas = {
            'h1_igual_direta': np.allclose(uma, direta),
            'forma_h4': quatro.shape,
            'h4_diferente': not np.allclose(quatro, uma),
            'params_512': params_atencao(512),
        }
        print(cabecas)
      `,
      dica: 'Com d_k = d // h, a cabeça j usa as colunas de j * d_k até (j + 1) * d_k, e atencao já divide pela raiz do tamanho da fatia. O número de cabeças não entra na conta dos parâmetros: cada uma trabalha numa fatia menor das mesmas matrizes.',
      verificacao: py`
        ${CABECAS}
        _futuro = np.arange(4) > np.arange(4)[:, None]
        _checar('com uma cabeça, é a atenção comum', lambda: cabecas['h1_igual_direta'] == True)
        _checar('com 4 cabeças, a forma é a mesma e o resultado muda',
                lambda: tuple(cabecas['forma_h4']) == (5, 16) and cabecas['h4_diferente'])
        _checar('d = 512: 1.050.624 parâmetros, como no texto', lambda: cabecas['params_512'] == 1_050_624)
        _checar('multi_cabeca confere com d = 6 e 1, 2 ou 3 cabeças',
                lambda: all(_igual(multi_cabeca(_X, *_W, h), _multi_cabeca(_X, *_W, h)) for h in (1, 2, 3)))
        _checar('multi_cabeca confere com a máscara causal',
                lambda: _igual(multi_cabeca(_X, *_W, 2, _futuro), _multi_cabeca(_X, *_W, 2, _futuro)))
        _checar('params_atencao confere com d = 64', lambda: params_atencao(64) == 16_640)
        _sorteio = _rng('mh')
        _Xm, _Wm = _sorteio.normal(0, 1, (5, 16)), _sorteio.normal(0, 0.25, (4, 16, 16))
        _checar('o sorteio confere: Xm e depois Wq, Wk, Wv e Wo, estas com desvio padrão 1 ÷ √16',
                lambda: _igual(Xm, _Xm) and _igual([Wq, Wk, Wv, Wo], _Wm))
      `,
    },
    {
      titulo: 'O custo quadrático',
      enunciado: html`
        <p>
          Cada cabeça de cada camada monta uma matriz de n × n escores (as "notas" de cada par de tokens). Um treino ingênuo
          guarda todas para o backward. Quanta memória isso pede?
        </p>
        <p>
          Escreva <strong><code>memoria_notas(n, cabecas, camadas, bytes_por_numero=2)</code></strong>, que devolve os bytes de
          todas essas matrizes juntas. Os 2 bytes são os de um número de 16 bits.
        </p>
        <p>
          Crie o dicionário <strong><code>custo</code></strong>, com uma chave para cada n da lista
          <code>[1000, 2000, 4000, 8192, 32768]</code>. Em cada uma fica outro dicionário:
        </p>
        <ul>
          <li><code>'notas_por_cabeca'</code>: quantos escores tem uma matriz;</li>
          <li>
            <code>'gb_modelo_32x32'</code>: a memória de um modelo com 32 cabeças e 32 camadas, em gigabytes de 10⁹ bytes, sem
            arredondar.
          </li>
        </ul>
        <p>
          Deixe os tamanhos numa lista do Python, e não num array. No navegador, os inteiros do numpy têm 32 bits e estouram
          pouco acima de 2 bilhões. Os do Python não têm limite.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def memoria_notas(n, cabecas, camadas, bytes_por_numero=2):
            return int(n) ** 2 * cabecas * camadas * bytes_por_numero


        custo = {}
        for n in [1000, 2000, 4000, 8192, 32768]:
            custo[n] = {'notas_por_cabeca': n ** 2, 'gb_modelo_32x32': memoria_notas(n, 32, 32) / 10 ** 9}
            print(n, custo[n])
      `,
      dica: 'É só multiplicar: n² escores por matriz, uma matriz por cabeça em cada camada, tantos bytes por escore. Não crie as matrizes! Para 1.000 tokens, o resultado é 2,048 GB.',
      verificacao: py`
        _checar('dobrar a sequência quadruplica as notas',
                lambda: custo[2000]['notas_por_cabeca'] == 4 * custo[1000]['notas_por_cabeca']
                and custo[4000]['notas_por_cabeca'] == 16_000_000)
        _checar('com 8.192 tokens, a matriz inteira passaria de 100 GB', lambda: custo[8192]['gb_modelo_32x32'] > 100)
        _checar('com 32.768, passaria de 2 TB', lambda: custo[32768]['gb_modelo_32x32'] > 2000)
        _checar('memoria_notas confere, em bytes, com outros tamanhos',
                lambda: memoria_notas(10, 3, 5) == 3000 and memoria_notas(7, 2, 3, 4) == 1176)
        _checar('custo confere nos cinco tamanhos, em gigabytes de 10⁹ bytes',
                lambda: all(custo[n]['notas_por_cabeca'] == n * n
                            and abs(custo[n]['gb_modelo_32x32'] - n * n * 2048 / 1e9) < 0.06
                            for n in (1000, 2000, 4000, 8192, 32768)))
      `,
    },
    {
      titulo: 'Sem posição, é um saco de tokens',
      enunciado: html`
        <p>
          Agora uma tarefa em que só a ordem importa. <code>ordenadas(n)</code> devolve X, de formato (n, 8, 16), e y. Cada
          sequência tem 8 valores sorteados, e cada valor vira um token de 16 números. Na classe 1 os valores sobem; na classe
          0, descem. Crie:
        </p>
        <ul>
          <li>
            <strong><code>X_TR, Y_TR</code></strong>, com <code>ordenadas(400)</code>, e <strong><code>X_TE, Y_TE</code></strong>,
            com <code>ordenadas(400, semente=1)</code>;
          </li>
          <li>
            <strong><code>Wq7</code>, <code>Wk7</code>, <code>Wv7</code></strong>: com <code>_r = _rng('features')</code> e
            <code>dm = 16</code>, três sorteios de <code>_r.normal(0, 1 / math.sqrt(dm), (dm, dm))</code>, nessa ordem. Esses
            pesos não serão treinados;
          </li>
          <li>
            <strong><code>atributos(X, com_posicao)</code></strong>: um array (n, 16) com as features das sequências. Para cada
            sequência x, faça z = x + <code>posicional(8, 16)</code> se <code>com_posicao</code> for verdadeiro, e z = x se
            não for, sem alterar X. Rode <code>atencao</code> sobre z × Wq7, z × Wk7 e z × Wv7 e tire a média das 8 linhas da
            saída;
          </li>
          <li>
            <strong><code>classificar(Ftr, ytr, Fte)</code></strong>: acrescente uma coluna de uns às features e ajuste, por
            mínimos quadrados (<code>np.linalg.lstsq</code>), os alvos 2 × ytr − 1, que valem −1 ou +1. Devolva um array
            booleano: para cada linha de Fte, se o valor previsto é maior que 0.
          </li>
        </ul>
        <p>
          No dicionário <strong><code>posicao</code></strong>, guarde a acurácia no teste, entre 0 e 1, em <code>'sem'</code>
          (sem posição) e <code>'com'</code>. Em <strong><code>iguais</code></strong>, guarde se, sem posição, a primeira
          sequência de treino e ela de trás para a frente têm as mesmas features, com <code>np.allclose</code>.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        X_TR, Y_TR = ordenadas(400)
        X_TE, Y_TE = ordenadas(400, semente=1)
        _r = _rng('features')
        dm = 16
        Wq7, Wk7, Wv7 = [_r.normal(0, 1 / math.sqrt(dm), (dm, dm)) for _ in range(3)]


        def atributos(X, com_posicao):
            if com_posicao:
                X = X + posicional(X.shape[1], X.shape[2])
            return np.array([atencao(z @ Wq7, z @ Wk7, z @ Wv7)[0].mean(axis=0) for z in X])


        def classificar(Ftr, ytr, Fte):
            Atr, Ate = [np.column_stack([F, np.ones(len(F))]) for F in (Ftr, Fte)]
            w = np.linalg.lstsq(Atr, 2 * ytr - 1, rcond=None)[0]
            return Ate @ w > 0


        posicao = {}
        for nome, com_posicao in [('sem', False), ('com', True)]:
            previsto = classificar(atributos(X_TR, com_posicao), Y_TR, atributos(X_TE, com_posicao))
            posicao[nome] = float(np.mean(previsto == Y_TE))

        iguais = np.allclose(atributos(X_TR[:1], False), atributos(X_TR[:1, ::-1], False))
        print(posicao, iguais)
      `,
      dica: 'Os mínimos quadrados são np.linalg.lstsq(A, alvos, rcond=None)[0]. A média dos tokens é .mean(axis=0). X_TR[:1] é um lote só com a primeira sequência, e X_TR[:1, ::-1] inverte os tokens dela. Evite x += ..., que alteraria os dados.',
      verificacao: py`
        ${ATENCAO}
        ${POSICIONAL}
        _X = ordenadas(3, semente=2)[0]
        _W = _rng('features').normal(0, 0.25, (3, 16, 16))
        _atributos = lambda X: np.array([_atencao(*(z @ _W))[0].mean(axis=0) for z in X])
        _checar('sem posição, a sequência e o reverso são indistinguíveis', lambda: iguais == True)
        _checar('e o classificador fica no acaso', lambda: posicao['sem'] < 0.6)
        _checar('com a codificação posicional, passa de 85%', lambda: posicao['com'] > 0.85)
        _checar('atributos confere em três sequências novas, sem posição e com ela',
                lambda: _igual(atributos(_X.copy(), False), _atributos(_X))
                and _igual(atributos(_X.copy(), True), _atributos(_X + _posicional(8, 16))))
        _checar('classificar confere num caso que precisa da coluna de uns',
                lambda: np.array_equal(classificar(np.array([[1.0], [2.0], [3.0], [4.0]]), np.array([0.0, 0.0, 1.0, 1.0]),
                                                   np.array([[2.3], [2.7], [0.5]])), [False, True, False]))
        # Sem posição, as features são quase colineares, e a acurácia muda com o método dos mínimos quadrados.
        _checar('posicao confere: no teste, cerca de 50% sem posição e de 89% com ela',
                lambda: abs(posicao['sem'] - 0.5) < 0.1 and abs(posicao['com'] - 0.89) < 0.013)
      `,
    },
    {
      titulo: 'O bloco e os 124 milhões do GPT-2',
      enunciado: html`
        <p>Falta juntar as peças e contar os parâmetros. Escreva quatro funções:</p>
        <ul>
          <li>
            <strong><code>layernorm(x, eps=1e-5)</code></strong>: (x − média) ÷ √(variância + eps), com a média e a variância
            (<code>.var</code>) de cada token, isto é, do último eixo. Sem ganho nem viés;
          </li>
          <li>
            <strong><code>bloco(x, Wq, Wk, Wv, Wo, W1, W2, h)</code></strong>, sem vieses: primeiro, x ← layernorm(x +
            multi_cabeca(x, …)); depois, devolve layernorm(x + ReLU(x × W1) × W2);
          </li>
          <li>
            <strong><code>params_bloco(d, ff=4)</code></strong>: os parâmetros de um bloco completo. São os de
            <code>params_atencao(d)</code>, os de duas camadas densas com vieses (de d para ff × d, e de volta para d) e os de
            duas LayerNorms, cada uma com d ganhos e d vieses;
          </li>
          <li>
            <strong><code>params_gpt(vocab, contexto, d, blocos)</code></strong>: um vetor de d números para cada token do
            vocabulário, outro para cada posição do contexto, os blocos e uma LayerNorm final. A camada de saída reaproveita os
            vetores dos tokens e não conta de novo.
          </li>
        </ul>
        <p>
          Crie <strong><code>x8</code></strong> com <code>_rng('bloco').normal(0, 1, (5, 16))</code>, as matrizes de zeros
          <code>Z</code> (16, 16), <code>Z2</code> (16, 64) e <code>Z3</code> (64, 16), e o dicionário
          <strong><code>transformer</code></strong>:
        </p>
        <ul>
          <li><code>'bloco_512'</code>: <code>params_bloco(512)</code>;</li>
          <li><code>'gpt2_pequeno'</code>: <code>params_gpt(50257, 1024, 768, 12)</code>;</li>
          <li>
            <code>'zeros_vira_layernorm'</code>: se o bloco, com 4 cabeças e todos os pesos zero, transforma x8 em
            <code>layernorm(layernorm(x8))</code>, com <code>np.allclose</code>;
          </li>
          <li>
            <code>'media_saida'</code>: passe x8 pelo bloco com 4 cabeças, os Wq, Wk, Wv e Wo da etapa 5,
            <code>W1 = _rng('w1').normal(0, 1, (16, 64)) / 4</code> e <code>W2 = _rng('w2').normal(0, 1, (64, 16)) / 8</code>.
            Tire a média de cada token da saída e guarde a maior delas, em valor absoluto.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def layernorm(x, eps=1e-5):
            return (x - x.mean(axis=-1, keepdims=True)) / np.sqrt(x.var(axis=-1, keepdims=True) + eps)


        def bloco(x, Wq, Wk, Wv, Wo, W1, W2, h):
            x = layernorm(x + multi_cabeca(x, Wq, Wk, Wv, Wo, h))
            return layernorm(x + np.maximum(0, x @ W1) @ W2)


        def params_bloco(d, ff=4):
            feed_forward = (d * ff * d + ff * d) + (ff * d * d + d)
            return params_atencao(d) + feed_forward + 2 * (2 * d)


        def params_gpt(vocab, contexto, d, blocos):
            return vocab * d + contexto * d + blocos * params_bloco(d) + 2 * d


        x8 = _rng('bloco').normal(0, 1, (5, 16))
        Z, Z2, Z3 = np.zeros((16, 16)), np.zeros((16, 64)), np.zeros((64, 16))
        W1 = _rng('w1').normal(0, 1, (16, 64)) / 4
        W2 = _rng('w2').normal(0, 1, (64, 16)) / 8
        transformer = {
            'bloco_512': params_bloco(512),
            'gpt2_pequeno': params_gpt(50257, 1024, 768, 12),
            'zeros_vira_layernorm': np.allclose(bloco(x8, Z, Z, Z, Z, Z2, Z3, 4), layernorm(layernorm(x8))),
            'media_saida': float(np.abs(bloco(x8, Wq, Wk, Wv, Wo, W1, W2, 4).mean(axis=1)).max()),
        }
        print(transformer)
      `,
      dica: 'Use axis=-1 e keepdims=True na média e na variância. Uma camada densa de a entradas e b saídas tem a × b + b parâmetros. Se a conta do GPT-2 errar por 1.536, faltou a LayerNorm final.',
      verificacao: py`
        ${CABECAS}
        _norma = lambda x, eps=1e-5: ((x.T - x.mean(axis=1)) / np.sqrt(x.var(axis=1) + eps)).T
        _W1, _W2 = _rng('prova', 1).normal(0, 0.5, (6, 24)), _rng('prova', 2).normal(0, 0.5, (24, 6))
        _meio = _norma(_X + _multi_cabeca(_X, *_W, 2))
        _checar('um bloco com d = 512 tem 3.152.384 parâmetros', lambda: transformer['bloco_512'] == 3_152_384)
        _checar('o GPT-2 pequeno: 124.439.808 parâmetros, o número publicado',
                lambda: transformer['gpt2_pequeno'] == 124_439_808)
        _checar('com pesos zero, a residual deixa a entrada passar', lambda: transformer['zeros_vira_layernorm'] == True)
        _checar('a LayerNorm deixa cada vetor com média 0', lambda: abs(transformer['media_saida']) < 1e-9)
        _checar('layernorm confere, token por token, também com outro eps',
                lambda: _igual(layernorm(_X.copy()), _norma(_X)) and _igual(layernorm(_X.copy(), 0.5), _norma(_X, 0.5)))
        _checar('bloco confere com pesos sorteados, d = 6 e 2 cabeças',
                lambda: _igual(bloco(_X.copy(), *_W, _W1, _W2, 2), _norma(_meio + np.maximum(0, _meio @ _W1) @ _W2), 1e-4))
        _checar('params_bloco e params_gpt conferem com outros tamanhos',
                lambda: params_bloco(10, 2) == 910 and params_gpt(100, 20, 10, 3) == 5210)
      `,
    },
  ],
});
