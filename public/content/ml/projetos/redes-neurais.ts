/*
 * Builds a guided course project in eight steps, in which a student writes a small neural network
 * in numpy and then uses its probabilities to decide when to stop a machine. Python and HTML are
 * held as template text and handed to `montarProjeto`, while `medidas` exports the figures quoted
 * elsewhere. The steps form a chain: the scaled arrays feed `forward`, which feeds `perda` and
 * `gradientes`, which feed `treinar`, whose `rede` is priced in the last step. Names must
 * therefore keep their spelling across steps. `REF` rebuilds data and forward pass under
 * underscored names, so a check compares against values the student's variables cannot alter.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * The failure chance depends on the squared distance from the nominal point, so it rises in both
 * directions and no straight line separates the classes. At zt = zv = 0 it is 1 / (1 + e^7.2),
 * about 0.0007, at 70 degrees and vibration 4. At zt = 2 or zt = -2 with zv = 0 (94 or 46 degrees)
 * the exponent gives 4.8 and about 0.99. The fixed seed and the order of the three draws determine
 * the data; changing either shifts the accuracies and losses that later checks hold as literals.
 * `REF` calls `_gerar_maquinas` again, so the function must stay available beside `df`.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def _gerar_maquinas():
      sorteio = np.random.RandomState(7)
      zt = sorteio.normal(0, 1, 1200)
      zv = sorteio.normal(0, 1, 1200)
      p = 1 / (1 + np.exp(-3 * (zt ** 2 + zv ** 2 - 2.4)))
      falha = (sorteio.uniform(size=1200) < p).astype(int)
      return pd.DataFrame({'temperatura': 70 + 12 * zt, 'vibracao': 4 + 1.2 * zv, 'falha': falha})

  df = _gerar_maquinas()
`;

/** Os dados, a separação e o forward refeitos à parte, para conferir o trabalho do estudante. */
const REF = py`
  ${PERTO}
  from sklearn.model_selection import train_test_split as _tts
  from sklearn.preprocessing import StandardScaler as _SS

  _df = _gerar_maquinas()
  _X, _y = _df[['temperatura', 'vibracao']].to_numpy(), _df['falha'].to_numpy()
  _Xtr, _Xte, _ytr, _yte = _tts(_X, _y, test_size=0.3, stratify=_y, random_state=42)
  _sc = _SS().fit(_Xtr)
  _Atr, _Ate = _sc.transform(_Xtr), _sc.transform(_Xte)

  def _sig(v):
      return 1 / (1 + np.exp(-v))

  def _forward(Z, p):
      H = np.maximum(0, Z @ p['W1'] + p['b1'])
      return _sig(H @ p['W2'] + p['b2']), H

  def _ini(h, s):
      sorteio = np.random.RandomState(s)
      return {
          'W1': sorteio.normal(0, 1, (2, h)),
          'b1': np.zeros(h),
          'W2': sorteio.normal(0, 1, (h, 1)) / np.sqrt(h),
          'b2': np.zeros(1),
      }
`;

/** O que o artigo cita deste projeto: acurácias no teste e custos médios por máquina. */
export const medidas = {
  parametros: 33,
  logistica: 0.681,
  rede: 0.922,
  porNeuronios: { 1: 0.75, 2: 0.75, 3: 0.906, 8: 0.922 },
  custo: { meio: 1.286, estrela: 0.261 },
} as const;

/**
 * Shapes carry the chain: 1200 machines split into 840 and 360, and 2×8 + 8 + 8×1 + 1 gives 33
 * parameters. Targets must be (n, 1) in `gradientes`, because subtracting a flat (n,) array from
 * the output would broadcast to (n, n). `grad_numerico` edits the weight in place, so it restores
 * the saved value before returning; otherwise the next position would be measured on a shifted
 * network. `treinar` records the loss before updating, which makes `historia[0]` the untrained
 * loss. In the cost, one missed failure adds 30/360, about 0.083, and a needless stop 1/360, hence
 * the low threshold 1/31, about 0.032.
 */
export default montarProjeto({
  prefixo: 'prn',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Os dados e o limite do modelo linear',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma fábrica quer prever falhas de máquinas pela temperatura e pela vibração. A máquina
          trabalha bem perto do ponto nominal e falha quando se afasta dele em qualquer direção: quente ou fria demais,
          vibrando demais ou de menos. Você vai escrever a rede inteira em numpy, compará-la com a da biblioteca e decidir
          quando parar uma máquina. Os dados são simulados e estão em <code>df</code>.
        </p>
        <p><strong>Esta etapa:</strong> o que uma reta consegue aqui? Crie:</p>
        <ul>
          <li>
            <strong><code>X</code></strong> e <strong><code>y</code></strong>: arrays com as colunas
            <code>temperatura</code> e <code>vibracao</code>, e com <code>falha</code>;
          </li>
          <li>
            <strong><code>X_treino</code></strong>, <strong><code>X_teste</code></strong>,
            <strong><code>y_treino</code></strong> e <strong><code>y_teste</code></strong>, com
            <code>train_test_split(X, y, test_size=0.3, stratify=y, random_state=42)</code>;
          </li>
          <li>
            <strong><code>A_treino</code></strong> e <strong><code>A_teste</code></strong>: os mesmos dados depois de um
            <code>StandardScaler</code> ajustado só no treino;
          </li>
          <li>
            <strong><code>baseline</code></strong>: a acurácia no teste de quem sempre responde que não há falha;
          </li>
          <li>
            <strong><code>acc_log</code></strong>: a acurácia no teste de <code>LogisticRegression()</code>, ajustada em
            <code>A_treino</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LogisticRegression
          from sklearn.model_selection import train_test_split
          from sklearn.preprocessing import StandardScaler
        `,
        py`
          X = df[['temperatura', 'vibracao']].to_numpy()
          y = df['falha'].to_numpy()
          X_treino, X_teste, y_treino, y_teste = train_test_split(
              X, y, test_size=0.3, stratify=y, random_state=42)
          escala = StandardScaler().fit(X_treino)
          A_treino, A_teste = escala.transform(X_treino), escala.transform(X_teste)
          baseline = (y_teste == 0).mean()
          acc_log = LogisticRegression().fit(A_treino, y_treino).score(A_teste, y_teste)
          print(f'taxa de falha: {y.mean():.3f}')
          print(f'baseline: {baseline:.3f} | logística: {acc_log:.3f}')
        `,
      ),
      dica: "df[['temperatura', 'vibracao']].to_numpy() dá as duas colunas. O scaler recebe fit com o treino e transform com as duas partes. A fração de zeros é (y_teste == 0).mean().",
      verificacao: py`
        ${REF}
        from sklearn.linear_model import LogisticRegression as _LR
        _checar('X tem 1200 máquinas e 2 medidas, e X_teste vem da separação pedida',
                lambda: np.shape(X) == (1200, 2) and np.allclose(X_teste, _Xte))
        _checar('A_treino e A_teste estão na escala do treino',
                lambda: np.allclose(A_treino, _Atr) and np.allclose(A_teste, _Ate))
        _checar('baseline é a fração de máquinas sem falha no teste',
                lambda: _perto(baseline, (_yte == 0).mean()))
        _checar('acc_log é a acurácia da regressão logística no teste',
                lambda: _perto(acc_log, _LR().fit(_Atr, _ytr).score(_Ate, _yte)))
      `,
    },
    {
      titulo: 'Forward: da entrada à probabilidade',
      enunciado: html`
        <p>
          A rede tem 2 entradas, 8 neurônios ocultos com ReLU e 1 saída com sigmoide. Os pesos ficam num dicionário, e
          <code>iniciar(h, semente)</code> já os sorteia. Complete <strong><code>forward(Z, p)</code></strong>, que devolve a
          tupla <code>(saida, H)</code>, com <code>saida</code> no formato (n, 1):
        </p>
        <div class="formula">H = ReLU(Z·W₁ + b₁)<br />saida = σ(H·W₂ + b₂)</div>
        <p>Depois, crie:</p>
        <ul>
          <li><strong><code>p_inicial</code></strong>: a saída da rede sorteada, <code>params</code>, para <code>A_treino</code>;</li>
          <li><strong><code>n_parametros</code></strong>: quantos números a rede tem para ajustar, nos quatro arrays.</li>
        </ul>
      `,
      esqueleto: py`
        def iniciar(h, semente):
            sorteio = np.random.RandomState(semente)
            return {
                'W1': sorteio.normal(0, 1, (2, h)),
                'b1': np.zeros(h),
                'W2': sorteio.normal(0, 1, (h, 1)) / np.sqrt(h),
                'b2': np.zeros(1),
            }

        def forward(Z, p):
            pass  # Calcule H e a saída, e devolva (saida, H)

        params = iniciar(8, 0)
      `,
      codigo: py`
        def iniciar(h, semente):
            sorteio = np.random.RandomState(semente)
            return {
                'W1': sorteio.normal(0, 1, (2, h)),
                'b1': np.zeros(h),
                'W2': sorteio.normal(0, 1, (h, 1)) / np.sqrt(h),
                'b2': np.zeros(1),
            }

        def forward(Z, p):
            H = np.maximum(0, Z @ p['W1'] + p['b1'])
            saida = 1 / (1 + np.exp(-(H @ p['W2'] + p['b2'])))
            return saida, H

        params = iniciar(8, 0)
        p_inicial, H_inicial = forward(A_treino, params)
        n_parametros = sum(v.size for v in params.values())
        print(p_inicial.shape, H_inicial.shape, 'parâmetros:', n_parametros)
        print(p_inicial[:3, 0].round(3))
      `,
      dica: "H é np.maximum(0, Z @ p['W1'] + p['b1']), e a sigmoide é 1 / (1 + np.exp(-z)). Para contar, some v.size de cada array em params.values().",
      verificacao: py`
        ${REF}
        _p, _Z = _ini(3, 5), np.array([[0.5, -1.0], [2.0, 0.3]])
        _checar('forward devolve a saída, no formato (n, 1), e H, nesta ordem',
                lambda: all(np.allclose(a, b) for a, b in zip(forward(_Z, _p), _forward(_Z, _p), strict=True)))
        _checar('H não tem valores negativos', lambda: np.min(forward(_Z, _p)[1]) >= 0)
        _checar('p_inicial tem uma probabilidade para cada uma das 840 máquinas',
                lambda: np.shape(p_inicial) in [(840, 1), (840,)] and 0 < np.min(p_inicial) and np.max(p_inicial) < 1)
        _checar('a rede tem 33 parâmetros', lambda: n_parametros == 33)
        _q = {**_p, 'b1': np.array([0.3, -0.2, 0.5]), 'b2': np.array([-0.4])}
        _checar('forward soma os vieses b1 e b2',
                lambda: np.allclose(np.ravel(forward(_Z, _q)[0]), np.ravel(_forward(_Z, _q)[0])))
      `,
    },
    {
      titulo: 'Medir o erro: log-loss',
      enunciado: html`
        <p>
          Para melhorar, a rede precisa saber quanto erra. Escreva <strong><code>perda(saida, Y)</code></strong>, que devolve o
          log loss médio como um <code>float</code>:
        </p>
        <div class="formula">L = −média[Y·ln(saida + 10⁻¹²)<br>+ (1 − Y)·ln(1 − saida + 10⁻¹²)]</div>
        <p>
          O 10⁻¹² evita o logaritmo de zero. <code>Y</code> tem o formato (n, 1), o mesmo da saída, e o esqueleto já cria
          <strong><code>Y_treino</code></strong> assim. Crie também:
        </p>
        <ul>
          <li><strong><code>perda_inicial</code></strong>: a perda de <code>p_inicial</code>;</li>
          <li><strong><code>perda_chute</code></strong>: a perda de quem responde 0,5 para toda máquina.</li>
        </ul>
        <p>A rede sorteada ganha desse chute?</p>
      `,
      esqueleto: py`
        Y_treino = y_treino.reshape(-1, 1)

        def perda(saida, Y):
            pass  # Devolva a log-loss média
      `,
      codigo: py`
        Y_treino = y_treino.reshape(-1, 1)

        def perda(saida, Y):
            return float(-np.mean(Y * np.log(saida + 1e-12) + (1 - Y) * np.log(1 - saida + 1e-12)))

        perda_inicial = perda(p_inicial, Y_treino)
        perda_chute = perda(np.full_like(p_inicial, 0.5), Y_treino)
        print(f'rede sorteada: {perda_inicial:.3f} | chute 0,5: {perda_chute:.3f}')
      `,
      dica: 'É a fórmula numa linha, com np.log e np.mean. np.full_like(p_inicial, 0.5) cria uma matriz do mesmo formato, toda de 0.5.',
      verificacao: py`
        ${REF}
        _Y = np.array([[1], [0]])
        _checar('perda calcula a log-loss média',
                lambda: _perto(perda(np.array([[0.8], [0.4]]), _Y), -(np.log(0.8) + np.log(0.6)) / 2))
        _checar('perda continua finita quando a saída é 0 ou 1',
                lambda: np.isfinite(perda(np.array([[0.0], [1.0]]), _Y)))
        _checar('Y_treino tem o formato (840, 1)', lambda: Y_treino.shape == (840, 1))
        _checar('perda_chute é ln 2, cerca de 0,693', lambda: _perto(perda_chute, np.log(2)))
        _checar('a rede sorteada é pior que o chute', lambda: perda_inicial > perda_chute)
      `,
    },
    {
      titulo: 'Backpropagation em forma de matriz',
      enunciado: html`
        <p>
          Quanto cada peso contribuiu para o erro? Escreva <strong><code>gradientes(Z, Y, p)</code></strong>, que devolve um
          dicionário com as mesmas chaves de <code>p</code>, cada gradiente no formato do seu peso. O esqueleto já calcula
          z = Z·W₁ + b₁, a saída, H e o erro E = saida − Y. Com n linhas:
        </p>
        <div class="formula">
          ∂L/∂W₂ = Hᵀ·E / n<br />∂L/∂b₂ = média de E<br />D = (E·W₂ᵀ) ⊙ [z &gt; 0]<br />∂L/∂W₁ = Zᵀ·D / n<br />∂L/∂b₁ = média de
          cada coluna de D
        </div>
        <p>
          O sinal ⊙ multiplica elemento por elemento. [z &gt; 0] vale 1 onde o neurônio estava ligado e 0 onde estava desligado:
          quem não participou da resposta não leva culpa.
        </p>
        <p>
          Guarde em <strong><code>grad_inicial</code></strong> os gradientes de <code>params</code> em <code>A_treino</code> e
          <code>Y_treino</code>.
        </p>
      `,
      esqueleto: py`
        def gradientes(Z, Y, p):
            n = len(Z)
            z = Z @ p['W1'] + p['b1']
            saida, H = forward(Z, p)
            E = saida - Y
            pass  # Devolva {'W1': ..., 'b1': ..., 'W2': ..., 'b2': ...}
      `,
      codigo: py`
        def gradientes(Z, Y, p):
            n = len(Z)
            z = Z @ p['W1'] + p['b1']
            saida, H = forward(Z, p)
            E = saida - Y
            D = (E @ p['W2'].T) * (z > 0)
            return {'W1': Z.T @ D / n, 'b1': D.mean(axis=0), 'W2': H.T @ E / n, 'b2': E.mean(axis=0)}

        grad_inicial = gradientes(A_treino, Y_treino, params)
        print({chave: g.shape for chave, g in grad_inicial.items()})
        print('norma de W2:', round(float(np.linalg.norm(grad_inicial['W2'])), 4))
      `,
      dica: "D é (E @ p['W2'].T) * (z > 0). Os outros são H.T @ E / n, E.mean(axis=0), Z.T @ D / n e D.mean(axis=0).",
      verificacao: py`
        ${REF}
        _p, _Z, _Y = _ini(4, 3), _Atr[:50], _ytr[:50].reshape(-1, 1)
        _s, _H = _forward(_Z, _p)
        _E = _s - _Y
        _D = (_E @ _p['W2'].T) * (_H > 0)
        _checar('cada gradiente tem o formato do seu peso',
                lambda: all(np.atleast_1d(gradientes(_Z, _Y, _p)[k]).shape == _p[k].shape for k in _p))
        _checar('os gradientes de W2 e b2 estão certos',
                lambda: np.allclose(gradientes(_Z, _Y, _p)['W2'], _H.T @ _E / 50)
                and np.allclose(gradientes(_Z, _Y, _p)['b2'], _E.mean()))
        _checar('os gradientes de W1 e b1 estão certos',
                lambda: np.allclose(gradientes(_Z, _Y, _p)['W1'], _Z.T @ _D / 50)
                and np.allclose(gradientes(_Z, _Y, _p)['b1'], _D.mean(axis=0)))
        _checar('grad_inicial tem 2 × 8 valores para W1', lambda: np.shape(grad_inicial['W1']) == (2, 8))
      `,
    },
    {
      titulo: 'Conferir o gradiente com diferenças finitas',
      enunciado: html`
        <p>
          Um sinal trocado no gradiente não dá erro: a rede só aprende mal. Por isso se confere. Mexa um pouco num peso, para
          cima e para baixo, e veja quanto a perda muda:
        </p>
        <div class="formula">[L(w + ε) − L(w − ε)] / (2ε)</div>
        <p>
          Escreva essa conta em <strong><code>grad_numerico(Z, Y, p, chave, i, j)</code></strong>, para o peso
          <code>p[chave][i, j]</code>, com <code>perda</code> e <code>forward</code>. No fim, devolva ao peso o valor guardado.
        </p>
        <p>
          Use a função nas três <code>posicoes</code> do esqueleto, com <code>A_treino</code>, <code>Y_treino</code> e
          <code>params</code>. Guarde em <strong><code>erro_max</code></strong> a maior diferença absoluta para
          <code>grad_inicial</code>. Se ela for grande, há um erro na etapa 4.
        </p>
      `,
      esqueleto: py`
        def grad_numerico(Z, Y, p, chave, i, j, eps=1e-5):
            valor = p[chave][i, j]
            pass  # Meça a perda com valor + eps e com valor - eps, e devolva o peso ao lugar

        posicoes = [('W1', 0, 0), ('W1', 1, 3), ('W2', 2, 0)]
      `,
      codigo: py`
        def grad_numerico(Z, Y, p, chave, i, j, eps=1e-5):
            valor = p[chave][i, j]
            p[chave][i, j] = valor + eps
            acima = perda(forward(Z, p)[0], Y)
            p[chave][i, j] = valor - eps
            abaixo = perda(forward(Z, p)[0], Y)
            p[chave][i, j] = valor
            return (acima - abaixo) / (2 * eps)

        posicoes = [('W1', 0, 0), ('W1', 1, 3), ('W2', 2, 0)]
        erro_max = 0
        for chave, i, j in posicoes:
            numerico = grad_numerico(A_treino, Y_treino, params, chave, i, j)
            backprop = grad_inicial[chave][i, j]
            erro_max = max(erro_max, abs(numerico - backprop))
            print(f'{chave}[{i}, {j}]: {numerico:.6f} {backprop:.6f}')
        print(f'maior diferença: {erro_max:.2e}')
      `,
      dica: 'Ponha valor + eps no peso e calcule a perda; depois valor - eps, e a outra perda. Devolva valor ao peso antes do return.',
      verificacao: py`
        ${REF}
        _p, _Y = _ini(4, 3), _ytr.reshape(-1, 1)
        _s, _H = _forward(_Atr, _p)
        _antes = _p['W2'][1, 0]
        _checar('grad_numerico devolve o peso exatamente ao valor que tinha',
                lambda: grad_numerico(_Atr, _Y, _p, 'W2', 1, 0) is not None and _p['W2'][1, 0] == _antes)
        _checar('a estimativa concorda com gradientes',
                lambda: _perto(grad_numerico(_Atr, _Y, _p, 'W2', 1, 0), (_H.T @ (_s - _Y) / len(_Y))[1, 0]))
        _checar('erro_max é menor que um milionésimo', lambda: 0 <= erro_max < 1e-6)
        def _sem_gradientes():
            guardada = globals().pop('gradientes', None)
            try:
                return grad_numerico(_Atr, _Y, _p, 'W2', 1, 0)
            finally:
                globals()['gradientes'] = guardada
        
        _checar('grad_numerico mede a perda, sem usar gradientes', lambda: _sem_gradientes() is not None)
      `,
    },
    {
      titulo: 'O laço de treino',
      enunciado: html`
        <p>
          Agora a rede aprende. Complete <strong><code>treinar(h, lr, epocas, semente)</code></strong>. Em cada época, nesta
          ordem:
        </p>
        <ol>
          <li>acrescente a <code>historia</code> a perda atual em <code>A_treino</code>;</li>
          <li>calcule os gradientes em <code>A_treino</code> e <code>Y_treino</code>;</li>
          <li>atualize cada array: peso ← peso − lr × gradiente.</li>
        </ol>
        <p>
          Escreva também <strong><code>acuracia(p, Z, y)</code></strong>: a fração de acertos, com falha prevista quando a saída é
          maior ou igual a 0,5. Então treine <strong><code>rede, historia = treinar(8, 0.5, 3000, 0)</code></strong> e guarde em
          <strong><code>acc_rede</code></strong> a acurácia no teste. Compare com a regressão logística da etapa 1.
        </p>
      `,
      esqueleto: py`
        def treinar(h, lr, epocas, semente):
            p = iniciar(h, semente)
            historia = []
            for _ in range(epocas):
                pass  # Anote a perda, calcule os gradientes e atualize os pesos
            return p, historia

        def acuracia(p, Z, y):
            pass  # Devolva a fração de acertos
      `,
      codigo: py`
        def treinar(h, lr, epocas, semente):
            p = iniciar(h, semente)
            historia = []
            for _ in range(epocas):
                historia.append(perda(forward(A_treino, p)[0], Y_treino))
                g = gradientes(A_treino, Y_treino, p)
                p = {chave: p[chave] - lr * g[chave] for chave in p}
            return p, historia

        def acuracia(p, Z, y):
            return ((forward(Z, p)[0][:, 0] >= 0.5) == y).mean()

        rede, historia = treinar(8, 0.5, 3000, 0)
        acc_rede = acuracia(rede, A_teste, y_teste)
        print(f'perda: {historia[0]:.3f} → {historia[-1]:.3f}')
        print(f'acurácia: logística {acc_log:.3f} → rede {acc_rede:.3f}')
      `,
      dica: 'No laço: historia.append(perda(forward(A_treino, p)[0], Y_treino)), g = gradientes(...) e p = {k: p[k] - lr * g[k] for k in p}. Na acurácia, compare forward(Z, p)[0][:, 0] >= 0.5 com y.',
      verificacao: py`
        ${REF}
        _p = _forward(_Atr, _ini(8, 0))[0][:, 0]
        _inicial = -np.log(np.where(_ytr == 1, _p, 1 - _p)).mean()
        _acc = lambda p, Z, y: ((_forward(Z, p)[0][:, 0] >= 0.5) == y).mean()
        _checar('historia tem 3000 perdas, e a última é menos de um terço da primeira',
                lambda: len(historia) == 3000 and historia[-1] < historia[0] / 3)
        _checar('a primeira perda é a da rede sorteada', lambda: _perto(historia[0], _inicial))
        def _nota(p, Z, y):
            try:
                return acuracia(p, Z, y)
            except IndexError:
                return -1  # a função espera o outro formato de y

        def _acerta(p, Z, y):
            return any(_perto(_nota(p, Z, resposta), _acc(p, Z, y)) for resposta in (y, y.reshape(-1, 1)))

        _checar('acuracia devolve a fração de acertos', lambda: _acerta(rede, _Ate, _yte))
        _checar('acc_rede é a acurácia no teste e passa de 90%',
                lambda: _perto(acc_rede, _acc(rede, _Ate, _yte)) and acc_rede > 0.9)
        _checar('acuracia confere também com outra rede e com os dados do treino', lambda: _acerta(_ini(3, 5), _Atr, _ytr))
        _q = _forward(_Atr, _ini(3, 5))[0][:, 0]
        _parada = -np.log(np.where(_ytr == 1, _q, 1 - _q)).mean()
        _checar('treinar(3, 0, 100, 5) dá 100 perdas iguais à da rede sorteada, porque a taxa é 0',
                lambda: np.allclose(treinar(3, 0, 100, 5)[1], np.full(100, _parada)))
      `,
    },
    {
      titulo: 'Quantos neurônios? Qual taxa?',
      enunciado: html`
        <p>Duas escolhas ficaram por nossa conta: o tamanho da rede e o tamanho do passo. Meça as duas. Crie:</p>
        <ul>
          <li>
            <strong><code>por_neuronios</code></strong>: uma Series com a acurácia no teste de
            <code>treinar(h, 0.5, 1500, 1)</code>, para h igual a 1, 2, 3 e 8, com h no índice;
          </li>
          <li>
            <strong><code>por_taxa</code></strong>: uma Series com a última perda de <code>historia</code> em
            <code>treinar(8, lr, 1000, 0)</code>, para lr igual a 0.01, 0.5 e 10, com lr no índice.
          </li>
        </ul>
        <p>
          Repare no salto em 3 neurônios: é quando a região segura pode se fechar em volta do ponto nominal. E veja o que faz uma
          taxa grande demais.
        </p>
      `,
      esqueleto: py`
        por_neuronios = pd.Series(dtype=float)
        por_taxa = pd.Series(dtype=float)
      `,
      codigo: py`
        por_neuronios = pd.Series({
            h: acuracia(treinar(h, 0.5, 1500, 1)[0], A_teste, y_teste) for h in [1, 2, 3, 8]})
        por_taxa = pd.Series({lr: treinar(8, lr, 1000, 0)[1][-1] for lr in [0.01, 0.5, 10]})
        print(por_neuronios.round(3))
        print(por_taxa.round(3))
      `,
      dica: 'pd.Series({h: ... for h in [1, 2, 3, 8]}) põe cada h no índice. treinar devolve (rede, historia): use [0] para a rede e [1][-1] para a última perda.',
      verificacao: py`
        _checar('por_neuronios tem h = 1, 2, 3 e 8', lambda: sorted(por_neuronios.index) == [1, 2, 3, 8])
        _checar('com 3 neurônios, a acurácia sobe mais de 10 pontos sobre a de 1',
                lambda: por_neuronios[3] > por_neuronios[1] + 0.1)
        _checar('por_taxa tem as taxas 0.01, 0.5 e 10', lambda: sorted(por_taxa.index) == [0.01, 0.5, 10])
        _checar('a taxa 0.5 termina com a menor perda',
                lambda: por_taxa[0.5] < por_taxa[0.01] and por_taxa[0.5] < por_taxa[10])
        _checar('por_neuronios e por_taxa conferem',
                lambda: np.allclose([por_neuronios[1], por_neuronios[3], por_taxa[0.01], por_taxa[0.5]],
                                    [0.75, 0.9056, 0.5364, 0.1809], atol=0.01))
      `,
    },
    {
      titulo: 'Sua rede contra a biblioteca, e a decisão',
      enunciado: html`
        <p>Sua rede está à altura das prontas? Ajuste as duas em <code>A_treino</code> e guarde a acurácia no teste:</p>
        <ul>
          <li>
            <strong><code>acc_mlp</code></strong>: a de
            <code>MLPClassifier(hidden_layer_sizes=(8,), max_iter=1000, random_state=0)</code>;
          </li>
          <li>
            <strong><code>acc_rf</code></strong>: a de <code>RandomForestClassifier(n_estimators=200, random_state=0)</code>.
          </li>
        </ul>
        <p>
          Agora a decisão. Uma falha não prevista custa <code>C_FN = 30</code>; uma parada preventiva à toa,
          <code>C_FP = 1</code>. Vale parar a máquina quando a probabilidade de falha chega a p* = C_FP / (C_FP + C_FN). Crie:
        </p>
        <ul>
          <li>
            <strong><code>brier_rede</code></strong>: a média de (probabilidade − resposta)² no teste da sua <code>rede</code>, a
            que saiu de <code>treinar</code>. Olhe para ela antes de confiar no limiar: p* só é o melhor se as probabilidades
            forem boas;
          </li>
          <li><strong><code>p_estrela</code></strong>: o limiar p*;</li>
          <li>
            <strong><code>custo_05</code></strong> e <strong><code>custo_estrela</code></strong>: o custo médio por máquina do
            teste com o limiar 0,5 e com p*. A máquina para quando a probabilidade é maior ou igual ao limiar.
          </li>
        </ul>
        <p class="texto-sec">
          O código refaz os treinos das etapas anteriores. Um celular pode ser lento demais: se o tempo esgotar, continue num
          computador.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import RandomForestClassifier
          from sklearn.neural_network import MLPClassifier

          C_FN, C_FP = 30, 1
        `,
        py`
          mlp = MLPClassifier(hidden_layer_sizes=(8,), max_iter=1000, random_state=0)
          acc_mlp = mlp.fit(A_treino, y_treino).score(A_teste, y_teste)
          floresta = RandomForestClassifier(n_estimators=200, random_state=0)
          acc_rf = floresta.fit(A_treino, y_treino).score(A_teste, y_teste)

          p_teste = forward(A_teste, rede)[0][:, 0]
          brier_rede = np.mean((p_teste - y_teste) ** 2)
          p_estrela = C_FP / (C_FP + C_FN)

          def custo(limiar):
              para = p_teste >= limiar
              perdidas = ((y_teste == 1) & ~para).sum()
              a_toa = ((y_teste == 0) & para).sum()
              return (C_FN * perdidas + C_FP * a_toa) / len(y_teste)

          custo_05, custo_estrela = custo(0.5), custo(p_estrela)
          print(f'sua rede: {acc_rede:.3f} | MLPClassifier: {acc_mlp:.3f} | Random Forest: {acc_rf:.3f}')
          print(f'Brier: {brier_rede:.3f} | p*: {p_estrela:.3f}')
          print(f'custo por máquina: limiar 0,5 {custo_05:.3f} → limiar p* {custo_estrela:.3f}')
        `,
      ),
      dica: 'As probabilidades são forward(A_teste, rede)[0][:, 0]. O custo soma C_FN por falha com probabilidade abaixo do limiar e C_FP por máquina boa parada, e divide pelo número de máquinas.',
      verificacao: py`
        ${REF}
        from sklearn.ensemble import RandomForestClassifier as _RF

        # Quem chama de rede também a da biblioteca perde a sua: ela é treinada de novo.
        _rede = globals().get('rede')
        if not isinstance(_rede, dict):
            _rede = treinar(8, 0.5, 3000, 0)[0]
        _p = _forward(_Ate, _rede)[0][:, 0]

        def _custo(limiar):
            para = _p >= limiar
            return (30 * ((_yte == 1) & ~para).sum() + ((_yte == 0) & para).sum()) / len(_yte)

        _checar('sua rede e a da biblioteca ficam a menos de 5 pontos uma da outra',
                lambda: abs(acc_mlp - ((_p >= 0.5) == _yte).mean()) < 0.05)
        _checar('acc_rf é a acurácia da floresta de 200 árvores no teste',
                lambda: _perto(acc_rf, _RF(n_estimators=200, random_state=0).fit(_Atr, _ytr).score(_Ate, _yte)))
        _checar('brier_rede é o erro quadrático médio das probabilidades',
                lambda: _perto(brier_rede, np.mean((_p - _yte) ** 2)))
        _checar('p_estrela é 1/31', lambda: _perto(p_estrela, 1 / 31))
        _checar('os dois custos estão certos',
                lambda: _perto(custo_05, _custo(0.5)) and _perto(custo_estrela, _custo(1 / 31)))
        _checar('o limiar p* custa menos que 0,5', lambda: custo_estrela < custo_05)
      `,
    },
  ],
});
