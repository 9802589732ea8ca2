/*
 * Builds an eight-step course project on support vector machines, using scikit-learn's handwritten
 * digits. It goes from loading and splitting the images, through kernels, C and γ, to a
 * hand-computed decision function, a kernel approximation and a cost-based detector for the digit
 * 9. Steps share one Python namespace, so the split from step 2 feeds all the later ones, and step
 * 8 needs `custo`, `modelo_9` and `custo_padrao` from step 7. Most checks refit a reference model
 * on data that `REF` reloads and splits again, so its scaling, split arguments and seed must match
 * those the student is told to use.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * `np` has to be imported here because `REF` and the checks use it without importing it, and the
 * step 1 solution needs `pd` too. The scikit-learn imports come later: student code gets them in
 * each step's starter code, while `REF` imports its own under underscore names. That way a check
 * neither depends on the student's `SVC` or `custo` nor overwrites them. The reference split of
 * 1,797 images with `test_size=0.3` rounds the test part up from 539.1 to 540 and leaves 1,257 for
 * training, the two sizes that step 2 checks.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd
`;

/** Os dados, a separação e a conta do custo refeitos à parte, para conferir o trabalho do estudante. */
const REF = py`
  ${PERTO}
  from sklearn.datasets import load_digits as _load_digits
  from sklearn.model_selection import cross_val_predict as _cross_val_predict
  from sklearn.model_selection import train_test_split as _train_test_split
  from sklearn.svm import SVC as _SVC

  _digitos = _load_digits()
  _X, _y = _digitos.data / 16, _digitos.target
  _Xtr, _Xte, _ytr, _yte = _train_test_split(_X, _y, test_size=0.3, stratify=_y, random_state=42)

  _C_FN, _C_FP = 20, 1

  def _custo(real, previsto):
      perdidos = ((real == 1) & (previsto == 0)).sum()
      a_toa = ((real == 0) & (previsto == 1)).sum()
      return (_C_FN * perdidos + _C_FP * a_toa) / len(real)
`;

/** O que o artigo cita deste projeto: acertos e custos médios no teste. */
export const medidas = {
  acerto: { linear: 0.978, rbf: 0.989 },
  vetoresDeSuporte: 518,
  custo: { padrao: 0.187, limiar: 0.05, balanceado: 0.004 },
} as const;

/**
 * Shared by steps 4 to 8, where it closes the statement. The cost adds up because the count
 * includes the fits of earlier steps: step 2 trains 2 models, step 3 trains 5 × (1 + 3) = 20, and
 * the grid search of step 4 trains 3 × 3 × 3 = 27 plus a final refit on the whole training set.
 * That makes 50 by the end of step 4, before counting the reference models that the checks fit for
 * themselves. Widening a grid or raising `cv` multiplies this number, so weigh it against slow
 * devices.
 */
const DEMORA = html`
  <p class="texto-sec">
    O código treina dezenas de SVMs, contando as das etapas anteriores. Um celular pode ser lento demais: se o tempo
    esgotar, continue num computador.
  </p>
`;

/**
 * In step 5 the 0.1 inside `np.exp` must equal the `gamma` of `svm_38`, or `f_manual` drifts from
 * `decision_function`. Step 7 checks `custo` on a tiny case: two missed 9s and one false alarm in
 * four images give (20 × 2 + 1) ÷ 4 = 10.25. Step 8 tries each cross-validated score as a
 * threshold; the scores are sorted and `np.argmin` returns the first minimum, so a tie goes to the
 * lowest one. The literals 0.9801 and 0.009207 are measured results rather than refits, so they
 * need measuring again if the split or the models change.
 */
export default montarProjeto({
  prefixo: 'psv',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Carregar e olhar os dados',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma transportadora quer ler os dígitos escritos à mão nos formulários de entrega. Se o
          sistema não reconhece um 9, a encomenda se perde. Se toma outro dígito por um 9, alguém confere o formulário. São
          1.797 imagens reais de 8 × 8 pixels. Você vai comparar kernels, ajustar C e γ, refazer à mão a conta que a SVM faz
          por dentro e, no fim, decidir o caso do 9 pelo custo de cada erro.
        </p>
        <p><strong>Esta etapa:</strong> o esqueleto carrega as imagens. Crie:</p>
        <ul>
          <li>
            <strong><code>X</code></strong>: <code>dados.data</code> dividido por 16, o tom mais escuro, para cada pixel ficar
            entre 0 e 1;
          </li>
          <li><strong><code>y</code></strong>: o dígito de cada imagem, <code>dados.target</code>;</li>
          <li>
            <strong><code>contagem</code></strong>: uma Series com o número de imagens de cada dígito, na ordem de 0 a 9;
          </li>
          <li>
            <strong><code>baseline</code></strong>: a fração da classe mais comum. É a acurácia de quem responde sempre o mesmo
            dígito.
          </li>
        </ul>
        <p>
          A SVM mede distâncias, e por isso quase sempre pede um <code>StandardScaler</code>. Aqui não: todas as features são
          tons de pixel, na mesma unidade.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.datasets import load_digits

          dados = load_digits()
        `,
        py`
          X = dados.data / 16
          y = dados.target
          contagem = pd.Series(y).value_counts().sort_index()
          baseline = contagem.max() / len(y)
          print(X.shape, f'baseline: {baseline:.3f}')
          print(contagem.to_dict())
          for linha in dados.images[0]:
              print(''.join('#' if tom > 8 else '.' for tom in linha))
          print('dígito:', y[0])
        `,
      ),
      dica: 'pd.Series(y).value_counts() conta, da classe mais comum à mais rara; sort_index() põe os dígitos em ordem.',
      verificacao: py`
        ${REF}
        _checar('X tem 1797 imagens de 64 pixels, entre 0 e 1',
                lambda: np.shape(X) == (1797, 64) and np.max(np.asarray(X)) == 1 and np.min(np.asarray(X)) == 0)
        _checar('contagem traz os 10 dígitos em ordem',
                lambda: list(contagem.index) == list(range(10)) and contagem.sum() == 1797)
        _checar('baseline é a fração do dígito mais comum',
                lambda: _perto(baseline, np.bincount(_y).max() / 1797))
      `,
    },
    {
      titulo: 'Separar e comparar linear × RBF',
      enunciado: html`
        <p>
          Separe os dados com <code>train_test_split(X, y, test_size=0.3, stratify=y, random_state=42)</code> em
          <strong><code>X_treino</code></strong>, <strong><code>X_teste</code></strong>,
          <strong><code>y_treino</code></strong> e <strong><code>y_teste</code></strong>.
        </p>
        <p>
          Antes de rodar, dê um palpite: com 64 pixels por imagem, a fronteira curva vai ganhar de longe da reta? Ajuste os
          dois modelos no treino e guarde a acurácia no teste:
        </p>
        <ul>
          <li><strong><code>acc_linear</code></strong>: a de <code>SVC(kernel='linear')</code>;</li>
          <li><strong><code>acc_rbf</code></strong>: a de <code>SVC()</code>, que usa o kernel RBF.</li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import train_test_split
          from sklearn.svm import SVC
        `,
        py`
          X_treino, X_teste, y_treino, y_teste = train_test_split(
              X, y, test_size=0.3, stratify=y, random_state=42)
          acc_linear = SVC(kernel='linear').fit(X_treino, y_treino).score(X_teste, y_teste)
          acc_rbf = SVC().fit(X_treino, y_treino).score(X_teste, y_teste)
          print(f'linear: {acc_linear:.3f} | RBF: {acc_rbf:.3f}')
        `,
      ),
      dica: 'fit devolve o próprio modelo, então dá para escrever SVC().fit(...).score(...) numa linha só.',
      verificacao: py`
        ${REF}
        _checar('são 1257 imagens no treino e 540 no teste, com a separação pedida',
                lambda: len(X_treino) == 1257 and len(X_teste) == 540 and np.allclose(X_teste, _Xte))
        _checar('acc_linear é a acurácia do kernel linear no teste',
                lambda: _perto(acc_linear, _SVC(kernel='linear').fit(_Xtr, _ytr).score(_Xte, _yte)))
        _checar('acc_rbf é a acurácia do kernel RBF no teste',
                lambda: _perto(acc_rbf, _SVC().fit(_Xtr, _ytr).score(_Xte, _yte)))
      `,
    },
    {
      titulo: 'O efeito de C',
      enunciado: html`
        <p>
          C é o preço de cada ponto que invade a margem. Para ver o que ele faz, ajuste
          <code>SVC(kernel='linear', C=C)</code> com C igual a 0.001, 0.01, 0.1, 1 e 10. Crie
          <strong><code>curva_c</code></strong>, um DataFrame com C no índice e três colunas:
        </p>
        <ul>
          <li><code>n_sv</code>: o total de vetores de suporte, a soma de <code>n_support_</code>;</li>
          <li><code>treino</code>: a acurácia no treino;</li>
          <li><code>cv</code>: a média de <code>cross_val_score</code> no treino, com <code>cv=3</code>.</li>
        </ul>
        <p>Guarde em <strong><code>c_melhor</code></strong> o C de maior <code>cv</code>.</p>
        <p>
          Repare em C = 0.001: a margem fica tão larga que os 1.257 pontos do treino viram vetores de suporte, e o modelo mal
          aprende.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import cross_val_score

          linhas = {}
        `,
        py`
          for C in [0.001, 0.01, 0.1, 1, 10]:
              modelo = SVC(kernel='linear', C=C).fit(X_treino, y_treino)
              linhas[C] = {
                  'n_sv': modelo.n_support_.sum(),
                  'treino': modelo.score(X_treino, y_treino),
                  'cv': cross_val_score(SVC(kernel='linear', C=C), X_treino, y_treino, cv=3).mean(),
              }
          curva_c = pd.DataFrame(linhas).T
          c_melhor = curva_c['cv'].idxmax()
          print(curva_c.round(3))
          print('melhor C:', c_melhor)
        `,
      ),
      dica: 'Guarde em linhas[C] um dicionário com as três medidas. pd.DataFrame(linhas).T põe cada C numa linha, e idxmax() diz onde está o maior valor.',
      verificacao: py`
        ${REF}
        _ref = _SVC(kernel='linear', C=1).fit(_Xtr, _ytr)
        _checar('curva_c tem os 5 valores de C e as 3 colunas',
                lambda: sorted(curva_c.index) == [0.001, 0.01, 0.1, 1, 10]
                and set(curva_c.columns) == {'n_sv', 'treino', 'cv'})
        _checar('n_sv cai quando C sobe',
                lambda: curva_c.loc[0.001, 'n_sv'] > curva_c.loc[0.1, 'n_sv'] > curva_c.loc[10, 'n_sv'])
        _checar('os valores de C = 1 estão certos',
                lambda: curva_c.loc[1, 'n_sv'] == _ref.n_support_.sum()
                and _perto(curva_c.loc[1, 'treino'], _ref.score(_Xtr, _ytr))
                and _perto(curva_c.loc[1, 'cv'], 0.9801, 5e-4))
        _checar('c_melhor é o C de maior cv', lambda: c_melhor == curva_c['cv'].idxmax() and c_melhor >= 1)
      `,
    },
    {
      titulo: 'Buscar C e γ juntos',
      enunciado: html`
        <p>
          No kernel RBF há dois botões, e o melhor valor de um depende do outro. Por isso a busca é em grade. Crie:
        </p>
        <ul>
          <li>
            <strong><code>busca</code></strong>: <code>GridSearchCV(SVC(), grade, cv=3)</code>, ajustada no treino;
          </li>
          <li>
            <strong><code>mapa</code></strong>: um DataFrame com a acurácia média de validação, com os próprios valores de
            γ no índice e os de C nas colunas. Os números estão em <code>busca.cv_results_</code>:
            <code>param_gamma</code>, <code>param_C</code> e <code>mean_test_score</code>;
          </li>
          <li><strong><code>acc_final</code></strong>: a acurácia do melhor modelo no teste.</li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          from sklearn.model_selection import GridSearchCV

          grade = {'C': [1, 10, 100], 'gamma': [0.01, 0.1, 1]}
        `,
        py`
          busca = GridSearchCV(SVC(), grade, cv=3).fit(X_treino, y_treino)
          mapa = pd.DataFrame(busca.cv_results_).pivot_table(
              index='param_gamma', columns='param_C', values='mean_test_score')
          acc_final = busca.score(X_teste, y_teste)
          print(mapa.round(3))
          print(busca.best_params_, f'validação: {busca.best_score_:.3f} | teste: {acc_final:.3f}')
        `,
      ),
      dica: 'pd.DataFrame(busca.cv_results_) tem uma linha por combinação. pivot_table(index=..., columns=..., values=...) a transforma no mapa.',
      verificacao: py`
        ${REF}
        _checar('a busca testou 9 combinações, cada uma em 3 divisões',
                lambda: len(busca.cv_results_['params']) == 9 and busca.n_splits_ == 3)
        _checar('a melhor combinação é C = 10 com γ = 0.1',
                lambda: busca.best_params_ == {'C': 10, 'gamma': 0.1})
        _checar('mapa é 3 × 3 e o maior valor é o da melhor combinação',
                lambda: mapa.shape == (3, 3) and _perto(mapa.to_numpy().max(), busca.best_score_))
        _checar('acc_final é a acurácia do melhor modelo no teste',
                lambda: _perto(acc_final, _SVC(C=10, gamma=0.1).fit(_Xtr, _ytr).score(_Xte, _yte)))
        _checar('mapa tem os valores de γ no índice e os de C nas colunas',
                lambda: sorted(mapa.index.get_level_values(-1)) == [0.01, 0.1, 1]
                and sorted(mapa.columns.get_level_values(-1)) == [1, 10, 100])
        def _notas_no_lugar():
            # Eixos trocados e rótulos em texto são assunto da checagem acima: aqui só conta o lugar de cada valor.
            notas = {}
            for p, nota in zip(busca.cv_results_['params'], busca.cv_results_['mean_test_score']):
                notas[p['gamma'], p['C']] = notas[p['C'], p['gamma']] = nota
            linhas, colunas = [eixo.get_level_values(-1).astype(float) for eixo in (mapa.index, mapa.columns)]
            return np.allclose(mapa.to_numpy(dtype=float), [[notas[a, b] for b in colunas] for a in linhas])
        _checar('cada valor de mapa está no seu γ e no seu C', _notas_no_lugar)
      `,
    },
    {
      titulo: 'Abrir a caixa: f(x) na mão',
      enunciado: html`
        <p>
          O 3 e o 8 se parecem. Treine uma SVM só para esse par e depois refaça a previsão dela sem chamar o modelo:
        </p>
        <div class="formula">f(x) = Σ αᵢ·yᵢ·K(xᵢ, x) + b<br>K(a, c) = exp(−γ·‖a − c‖²)</div>
        <p>
          Cada peça está guardada no modelo: αᵢ·yᵢ na primeira linha de <code>dual_coef_</code>, os xᵢ em
          <code>support_vectors_</code> e o b da fórmula em <code>intercept_[0]</code>. O esqueleto marca quais imagens são 3
          ou 8. Crie:
        </p>
        <ul>
          <li>
            <strong><code>A</code></strong> e <strong><code>A_teste</code></strong>: as imagens de 3 e de 8 do treino e do
            teste;
          </li>
          <li><strong><code>b</code></strong>: as classes de <code>A</code>, 1 para um 8 e 0 para um 3;</li>
          <li><strong><code>svm_38</code></strong>: <code>SVC(C=10, gamma=0.1)</code> ajustado em <code>A</code> e <code>b</code>;</li>
          <li>
            <strong><code>K</code></strong>: a matriz do kernel, com uma linha por imagem de <code>A_teste</code> e uma coluna
            por vetor de suporte;
          </li>
          <li>
            <strong><code>f_manual</code></strong>: f(x) de cada imagem de <code>A_teste</code>. Tem que dar o mesmo que
            <code>svm_38.decision_function(A_teste)</code>;
          </li>
          <li><strong><code>frac_sv</code></strong>: a fração de <code>A</code> que virou vetor de suporte.</li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          treino_38 = (y_treino == 3) | (y_treino == 8)
          teste_38 = (y_teste == 3) | (y_teste == 8)
        `,
        py`
          A, A_teste = X_treino[treino_38], X_teste[teste_38]
          b = (y_treino[treino_38] == 8).astype(int)
          svm_38 = SVC(C=10, gamma=0.1).fit(A, b)

          vetores = svm_38.support_vectors_
          distancias2 = ((A_teste[:, None, :] - vetores[None, :, :]) ** 2).sum(axis=2)
          K = np.exp(-0.1 * distancias2)
          f_manual = K @ svm_38.dual_coef_[0] + svm_38.intercept_[0]
          frac_sv = len(vetores) / len(A)
          print(K.shape, f'vetores de suporte: {frac_sv:.0%} do treino')
          print('na mão:   ', f_manual[:4].round(4))
          print('do modelo:', svm_38.decision_function(A_teste)[:4].round(4))
        `,
      ),
      dica: 'A_teste[:, None, :] - vetores[None, :, :] subtrai cada vetor de suporte de cada imagem. Eleve ao quadrado e some no último eixo. Depois, K @ dual_coef_[0] faz a soma da fórmula.',
      verificacao: py`
        ${REF}
        _tr, _te = np.isin(_ytr, [3, 8]), np.isin(_yte, [3, 8])
        _ref = _SVC(C=10, gamma=0.1).fit(_Xtr[_tr], (_ytr[_tr] == 8).astype(int))
        _checar('A tem as imagens de 3 e 8 do treino, e b vale 1 para um 8 e 0 para um 3',
                lambda: np.allclose(A, _Xtr[_tr]) and np.array_equal(np.ravel(b), _ytr[_tr] == 8))
        _checar('K tem uma linha por imagem do teste e uma coluna por vetor de suporte',
                lambda: np.shape(K) == (_te.sum(), len(_ref.support_vectors_)))
        _checar('f_manual é igual à decision_function do modelo',
                lambda: np.allclose(np.ravel(f_manual), _ref.decision_function(_Xte[_te]), rtol=0, atol=1e-6))
        _checar('frac_sv é a fração do treino que virou vetor de suporte',
                lambda: _perto(frac_sv, len(_ref.support_vectors_) / _tr.sum()))
        _d2 = ((_Xte[_te][:, None] - _ref.support_vectors_) ** 2).sum(axis=2)
        _checar('K confere', lambda: np.allclose(K, np.exp(-0.1 * _d2), atol=1e-6))
      `,
    },
    {
      titulo: 'Aproximar o kernel para escalar',
      enunciado: html`
        <p>
          Para ler uma imagem nova, a SVM a compara com todos os vetores de suporte. Com milhões de formulários, isso pesa. O
          <code>Nystroem</code> é um atalho: escolhe poucas imagens de referência, calcula só a semelhança com elas e entrega
          o resultado a um modelo linear, que é rápido. Crie:
        </p>
        <ul>
          <li>
            <strong><code>modelo_rbf</code></strong>: <code>SVC(C=10, gamma=0.1)</code> ajustado no treino, com os dez dígitos;
          </li>
          <li><strong><code>n_sv_total</code></strong>: o total de vetores de suporte dele;</li>
          <li>
            <strong><code>modelo_nys</code></strong>: um pipeline com
            <code>Nystroem(gamma=0.1, n_components=100, random_state=0)</code> e <code>LinearSVC(dual='auto')</code>, ajustado
            no treino;
          </li>
          <li><strong><code>acc_nys</code></strong>: a acurácia de <code>modelo_nys</code> no teste;</li>
          <li>
            <strong><code>perda_nys</code></strong>: a acurácia de <code>modelo_rbf</code> no teste menos
            <code>acc_nys</code>.
          </li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          from sklearn.kernel_approximation import Nystroem
          from sklearn.pipeline import make_pipeline
          from sklearn.svm import LinearSVC
        `,
        py`
          modelo_rbf = SVC(C=10, gamma=0.1).fit(X_treino, y_treino)
          n_sv_total = modelo_rbf.n_support_.sum()
          modelo_nys = make_pipeline(
              Nystroem(gamma=0.1, n_components=100, random_state=0), LinearSVC(dual='auto'))
          modelo_nys.fit(X_treino, y_treino)
          acc_nys = modelo_nys.score(X_teste, y_teste)
          perda_nys = modelo_rbf.score(X_teste, y_teste) - acc_nys
          print(f'vetores de suporte: {n_sv_total} | referências do atalho: 100')
          print(f'acurácia do atalho: {acc_nys:.3f} | perda: {perda_nys:.3f}')
        `,
      ),
      dica: 'make_pipeline(Nystroem(...), LinearSVC(...)) se usa como um modelo só: fit no treino, score no teste.',
      verificacao: py`
        ${REF}
        _ref = _SVC(C=10, gamma=0.1).fit(_Xtr, _ytr)
        _checar('n_sv_total é o total de vetores de suporte de modelo_rbf',
                lambda: n_sv_total == _ref.n_support_.sum())
        _checar('o Nystroem usa 100 referências e γ = 0.1',
                lambda: modelo_nys[0].n_components == 100 and modelo_nys[0].gamma == 0.1)
        _checar('acc_nys é a acurácia de modelo_nys no teste',
                lambda: _perto(acc_nys, modelo_nys.score(_Xte, _yte)))
        _checar('perda_nys é a diferença para o RBF exato',
                lambda: _perto(perda_nys, _ref.score(_Xte, _yte) - acc_nys))
        _checar('o atalho perde menos de 3 pontos, com bem menos referências',
                lambda: perda_nys < 0.03 and n_sv_total > 100)
        _checar('modelo_nys foi treinado só com o treino',
                lambda: set(map(tuple, modelo_nys[0].components_)) <= set(map(tuple, _Xtr)))
      `,
    },
    {
      titulo: 'É um 9? Classes raras e custo',
      enunciado: html`
        <p>
          De volta ao negócio: só importa reconhecer o 9, cerca de 10% das imagens. Deixar um passar perde a encomenda e custa
          <code>C_FN = 20</code>; conferir um formulário à toa custa <code>C_FP = 1</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>y9_treino</code></strong> e <strong><code>y9_teste</code></strong>: 1 para um 9 e 0 para os outros
            dígitos;
          </li>
          <li>
            <strong><code>custo(real, previsto)</code></strong>: uma função que devolve o custo médio por imagem, dados os
            arrays de classes reais e previstas;
          </li>
          <li>
            <strong><code>modelo_9</code></strong>: <code>SVC(C=1, gamma=0.1)</code>, ajustado no treino com
            <code>y9_treino</code>;
          </li>
          <li><strong><code>custo_padrao</code></strong>: o custo de <code>modelo_9</code> no teste;</li>
          <li>
            <strong><code>custo_balanceado</code></strong>: o custo no teste do mesmo modelo com
            <code>class_weight='balanced'</code>, que cobra mais caro pelos erros na classe rara.
          </li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          C_FN = 20
          C_FP = 1
        `,
        py`
          y9_treino = (y_treino == 9).astype(int)
          y9_teste = (y_teste == 9).astype(int)

          def custo(real, previsto):
              perdidos = ((real == 1) & (previsto == 0)).sum()
              a_toa = ((real == 0) & (previsto == 1)).sum()
              return (C_FN * perdidos + C_FP * a_toa) / len(real)

          modelo_9 = SVC(C=1, gamma=0.1).fit(X_treino, y9_treino)
          modelo_bal = SVC(C=1, gamma=0.1, class_weight='balanced').fit(X_treino, y9_treino)
          custo_padrao = custo(y9_teste, modelo_9.predict(X_teste))
          custo_balanceado = custo(y9_teste, modelo_bal.predict(X_teste))
          print(f'padrão: {custo_padrao:.3f} | balanceado: {custo_balanceado:.3f}')
        `,
      ),
      dica: '((real == 1) & (previsto == 0)).sum() conta os 9 que passaram. Conte também o erro contrário, multiplique cada um pelo seu custo e divida por len(real).',
      verificacao: py`
        ${REF}
        _y9tr, _y9te = (_ytr == 9).astype(int), (_yte == 9).astype(int)
        _ref = _SVC(C=1, gamma=0.1).fit(_Xtr, _y9tr)
        _ref_bal = _SVC(C=1, gamma=0.1, class_weight='balanced').fit(_Xtr, _y9tr)
        _checar('y9_teste marca só os 9: são 54',
                lambda: np.sum(y9_teste) == 54 and np.array_equal(y9_teste, _y9te))
        _checar('custo é a média por imagem, com os pesos C_FN e C_FP',
                lambda: _perto(custo(np.array([1, 1, 0, 1]), np.array([0, 0, 1, 1])), 10.25))
        _checar('custo_padrao é o custo do modelo sem pesos no teste',
                lambda: _perto(custo_padrao, _custo(_y9te, _ref.predict(_Xte))))
        _checar('custo_balanceado é o custo do modelo com pesos no teste',
                lambda: _perto(custo_balanceado, _custo(_y9te, _ref_bal.predict(_Xte))))
        _checar('balancear as classes reduziu o custo', lambda: custo_balanceado < custo_padrao)
      `,
    },
    {
      titulo: 'Limiar honesto e probabilidade calibrada',
      enunciado: html`
        <p>
          Faltam duas ferramentas de produção, as duas para <code>SVC(C=1, gamma=0.1)</code> no problema do 9. A primeira é
          escolher pelo custo a partir de que escore se responde "é um 9":
        </p>
        <ul>
          <li>
            <strong><code>escores_cv</code></strong>: os escores do treino, por <code>cross_val_predict</code> com
            <code>cv=5</code> e <code>method='decision_function'</code>;
          </li>
          <li>
            <strong><code>limiar</code></strong>: entre os valores de <code>escores_cv</code> em ordem crescente, o de menor
            custo no treino com a regra escore ≥ limiar. No empate, o primeiro;
          </li>
          <li>
            <strong><code>custo_limiar</code></strong>: o custo no teste, com a <code>decision_function</code> de
            <code>modelo_9</code> e esse limiar.
          </li>
        </ul>
        <p class="destaque">
          Por que não usar os escores de <code>modelo_9</code> no próprio treino? Ele já viu aquelas imagens. O custo pareceria
          quase zero para vários limiares, e a escolha não valeria nada.
        </p>
        <p>
          A segunda ferramenta é a probabilidade. O escore de uma SVM nunca foi uma; a calibração o transforma em uma. O Brier
          é o erro quadrático médio de uma probabilidade, e quanto menor, melhor:
        </p>
        <ul>
          <li>
            <strong><code>calibrado</code></strong>: <code>CalibratedClassifierCV(SVC(C=1, gamma=0.1), cv=5)</code>, ajustado no
            treino;
          </li>
          <li>
            <strong><code>brier_bruto</code></strong>: o Brier no teste de quem só passa o escore f de <code>modelo_9</code>
            pela sigmoide, 1 ÷ (1 + e<sup>−f</sup>);
          </li>
          <li><strong><code>brier_calibrado</code></strong>: o das probabilidades de <code>calibrado</code>.</li>
        </ul>
        <p>
          Compare, no fim, <code>custo_limiar</code> com o <code>custo_balanceado</code> da etapa 7. Aqui balancear as classes
          ganha do limiar; com outra divisão dos dados, pode ser o contrário. Nenhuma das duas técnicas ganha sempre: quem decide é a
          validação.
        </p>
        ${DEMORA}
      `,
      ...continuar(
        py`
          from sklearn.calibration import CalibratedClassifierCV
          from sklearn.metrics import brier_score_loss
          from sklearn.model_selection import cross_val_predict
        `,
        py`
          escores_cv = cross_val_predict(
              SVC(C=1, gamma=0.1), X_treino, y9_treino, cv=5, method='decision_function')
          candidatos = np.sort(escores_cv)
          custos = [custo(y9_treino, escores_cv >= t) for t in candidatos]
          limiar = candidatos[np.argmin(custos)]
          f_teste = modelo_9.decision_function(X_teste)
          custo_limiar = custo(y9_teste, f_teste >= limiar)

          calibrado = CalibratedClassifierCV(SVC(C=1, gamma=0.1), cv=5).fit(X_treino, y9_treino)
          brier_bruto = brier_score_loss(y9_teste, 1 / (1 + np.exp(-f_teste)))
          brier_calibrado = brier_score_loss(y9_teste, calibrado.predict_proba(X_teste)[:, 1])
          print(f'limiar: {limiar:.3f}')
          print(f'custo com limiar 0: {custo_padrao:.3f} | com o escolhido: {custo_limiar:.3f}')
          print(f'Brier bruto: {brier_bruto:.4f} | calibrado: {brier_calibrado:.4f}')
        `,
      ),
      dica: 'Calcule o custo de cada candidato numa lista; np.argmin dá a posição do primeiro mínimo. Em predict_proba, a coluna 1 é a da classe "é um 9".',
      verificacao: py`
        ${REF}
        _y9tr, _y9te = (_ytr == 9).astype(int), (_yte == 9).astype(int)
        _svm = _SVC(C=1, gamma=0.1)
        _escores = _cross_val_predict(_svm, _Xtr, _y9tr, cv=5, method='decision_function')
        _candidatos = np.sort(_escores)
        _limiar = _candidatos[np.argmin([_custo(_y9tr, _escores >= t) for t in _candidatos])]
        _f = _svm.fit(_Xtr, _y9tr).decision_function(_Xte)
        _checar('escores_cv vem da validação cruzada no treino', lambda: np.allclose(escores_cv, _escores))
        _checar('limiar é o escore de menor custo no treino', lambda: _perto(limiar, _limiar))
        _checar('custo_limiar é o custo no teste com esse limiar',
                lambda: _perto(custo_limiar, _custo(_y9te, _f >= _limiar)))
        _checar('o limiar pelo custo ganhou do limiar zero', lambda: custo_limiar < _custo(_y9te, _f >= 0))
        _checar('brier_bruto é o Brier da sigmoide do escore',
                lambda: _perto(brier_bruto, np.mean((1 / (1 + np.exp(-_f)) - _y9te) ** 2)))
        _checar('a calibração reduziu o Brier', lambda: brier_calibrado < brier_bruto)
        _checar('brier_calibrado confere', lambda: _perto(brier_calibrado, 0.009207, 3e-4))
      `,
    },
  ],
});
