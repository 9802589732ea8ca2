/*
 * Defines an eight-step guided exercise in which a learner replaces a credit decision tree with a
 * random forest and ends by choosing a refusal threshold from costs. Each step pairs a Portuguese
 * statement with starter code, a solution, a hint and a Python check script. The steps form one
 * running session: the split and arvore from the first feed the later ones, floresta from the
 * second supplies trees, importances and probabilities, and prob_floresta from the seventh drives
 * the final cost. Each check script starts with REF, then compares the learner's variables with
 * values recomputed under underscore-prefixed names, so both sides must keep identical parameters
 * and seeds.
 */
import { html, py } from '../../texto';
import { DESCRICAO_CREDITO, REF_CREDITO as REF, SETUP_CREDITO } from './credito';
import { continuar, montarProjeto } from './montar';

/**
 * Keep the step order, since later code reads earlier variables. Sizes and seeds are repeated in
 * statements, solutions and checks, so change them together: test_size=0.25 yields the 375 clients
 * that the probs check expects as shape (200, 375), and Bs must not exceed the 200 trees. The last
 * step writes esqueleto and codigo directly because its solution fills in the body of custo_medio.
 * Its threshold is 1 / (1 + 10), about 0.091: at probability 0.2, approving costs 0.2 × 10 = 2 on
 * average and refusing 0.8 × 1 = 0.8, so p* refuses a client that 0.5 would approve.
 */
export default montarProjeto({
  prefixo: 'prf',
  setup: SETUP_CREDITO,
  etapas: [
    {
      titulo: 'Dividir e treinar a árvore de referência',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> a financeira da lição anterior aprova crédito com uma árvore de decisão. Ela quer
          saber quanto ganha se a trocar por uma floresta, já que perde as regras que o analista lia para o cliente. Em
          oito etapas, você vai medir o ganho, entender de onde ele vem e terminar com uma decisão pelo custo: aprovar
          quem não paga custa 10; recusar um bom cliente custa 1, a margem que se deixa de ganhar.
        </p>
        ${DESCRICAO_CREDITO}
        <p>
          <strong>Esta etapa:</strong> crie <strong><code>X</code></strong>, com todas as colunas menos
          <code>inadimplente</code>, e <strong><code>y</code></strong>, com <code>inadimplente</code>. Separe com
          <code>train_test_split(X, y, test_size=0.25, stratify=y, random_state=42)</code> em
          <strong><code>X_treino</code></strong>, <strong><code>X_teste</code></strong>,
          <strong><code>y_treino</code></strong> e <strong><code>y_teste</code></strong>. Depois treine
          <strong><code>arvore</code></strong>, uma <code>DecisionTreeClassifier(max_depth=5, random_state=0)</code>, e
          guarde a acurácia dela no teste em <strong><code>acc_arvore</code></strong>. É o número a bater.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import train_test_split
          from sklearn.tree import DecisionTreeClassifier
        `,
        py`
          X = df.drop(columns='inadimplente')
          y = df['inadimplente']
          X_treino, X_teste, y_treino, y_teste = train_test_split(
              X, y, test_size=0.25, stratify=y, random_state=42)
          arvore = DecisionTreeClassifier(max_depth=5, random_state=0).fit(X_treino, y_treino)
          acc_arvore = arvore.score(X_teste, y_teste)
          print(f'árvore (profundidade 5): {acc_arvore:.3f}')
        `,
      ),
      dica: "X = df.drop(columns='inadimplente'); a acurácia é arvore.score(X_teste, y_teste).",
      verificacao: py`
        ${REF}
        _checar('X tem todas as colunas menos inadimplente',
                lambda: np.array_equal(np.sort(X, axis=1), np.sort(_X, axis=1)))
        _checar('são 375 clientes no teste, separados de X e y com stratify=y e random_state=42',
                lambda: np.allclose(X_teste, np.asarray(X)[_Xte.index])
                and np.array_equal(np.ravel(y_teste), _yte))
        _checar('arvore usa max_depth=5 e random_state=0',
                lambda: arvore.max_depth == 5 and arvore.random_state == 0)
        _checar('acc_arvore é a acurácia de arvore no teste',
                lambda: _perto(acc_arvore, arvore.score(X_teste, y_teste)))
        _checar('arvore foi treinada só com o treino', lambda: arvore.tree_.n_node_samples[0] == len(_Xtr))
      `,
    },
    {
      titulo: 'A floresta e o OOB',
      enunciado: html`
        <p>
          Treine <strong><code>floresta</code></strong>, uma
          <code>RandomForestClassifier(n_estimators=200, oob_score=True, random_state=0)</code>. Guarde a acurácia no
          teste em <strong><code>acc_floresta</code></strong> e o <code>oob_score_</code> em
          <strong><code>oob</code></strong>.
        </p>
        <p>
          O OOB foi calculado sem tocar no teste: cada cliente do treino é avaliado só pelas árvores que não o viram.
          Compare os dois números.
        </p>
      `,
      ...continuar(
        'from sklearn.ensemble import RandomForestClassifier',
        py`
          floresta = RandomForestClassifier(n_estimators=200, oob_score=True, random_state=0)
          floresta.fit(X_treino, y_treino)
          acc_floresta = floresta.score(X_teste, y_teste)
          oob = floresta.oob_score_
          print(f'floresta: teste {acc_floresta:.3f} | OOB {oob:.3f} | árvore {acc_arvore:.3f}')
        `,
      ),
      dica: 'Depois do fit no treino: floresta.score(X_teste, y_teste) e floresta.oob_score_.',
      verificacao: py`
        ${REF}
        from sklearn.tree import DecisionTreeClassifier as _Arvore
        _arvore = _Arvore(max_depth=5, random_state=0).fit(_Xtr, _ytr)
        _checar('floresta tem 200 árvores, oob_score=True e random_state=0',
                lambda: floresta.n_estimators == 200 and floresta.oob_score and floresta.random_state == 0)
        _checar('acc_floresta é a acurácia no teste, e oob, a nota OOB',
                lambda: _perto(acc_floresta, floresta.score(_Xte, _yte)) and _perto(oob, floresta.oob_score_))
        _checar('a floresta acerta mais que a árvore no teste', lambda: acc_floresta > _arvore.score(_Xte, _yte))
        _checar('floresta foi treinada só com o treino', lambda: len(floresta.oob_decision_function_) == len(_Xtr))
      `,
    },
    {
      titulo: 'O erro conforme se somam árvores',
      enunciado: html`
        <p>
          De quantas árvores a floresta precisa? A matriz <code>probs</code>, que já vem pronta, tem uma linha por árvore
          de <code>floresta</code> e uma coluna por cliente do teste: a probabilidade de calote que aquela árvore dá. Ela
          usa <code>X_teste.values</code> porque as árvores de dentro da floresta treinaram sem os nomes das colunas.
        </p>
        <p>
          Crie <strong><code>erros</code></strong>, uma <code>Series</code> com os valores de <code>Bs</code> no índice.
          Para cada B, tire a média das primeiras B linhas de <code>probs</code>, preveja 1 quando ela for ≥ 0,5 e guarde
          a fração de clientes errados.
        </p>
      `,
      ...continuar(
        py`
          probs = np.array([a.predict_proba(X_teste.values)[:, 1] for a in floresta.estimators_])
          Bs = [1, 5, 10, 25, 50, 100, 200]
        `,
        py`
          erros = pd.Series({B: ((probs[:B].mean(axis=0) >= 0.5) != y_teste).mean() for B in Bs})
          print(erros.round(3))
        `,
      ),
      dica: 'probs[:B].mean(axis=0) >= 0.5 é a previsão das primeiras B árvores; compare com y_teste e tire a média.',
      verificacao: py`
        ${REF}
        _Bs = [1, 5, 10, 25, 50, 100, 200]
        _probs = np.array([a.predict_proba(_Xte.values)[:, 1] for a in floresta.estimators_])
        _erros = [((_probs[:B].mean(axis=0) >= 0.5) != _yte).mean() for B in _Bs]
        _checar('probs tem 200 árvores e 375 clientes', lambda: np.shape(probs) == (200, 375))
        _checar('o índice de erros é 1, 5, 10, 25, 50, 100 e 200', lambda: sorted(erros.index) == _Bs)
        _checar('cada erro é o da média das primeiras B árvores',
                lambda: all(_perto(erros[B], e) for B, e in zip(_Bs, _erros)))
        _checar('200 árvores erram menos que 1', lambda: erros[200] < erros[1])
      `,
    },
    {
      titulo: 'Por que funciona: a correlação entre árvores',
      enunciado: html`
        <p>
          A média só ajuda quando as árvores erram em lugares diferentes. Meça isso com <code>correlacao_media</code>, que
          já vem pronta: ela correlaciona as probabilidades de cada par de árvores no teste e tira a média dos valores
          acima da diagonal de <code>np.corrcoef</code>. Não é o ρ da fórmula da variância, que é bem menor, mas anda junto com ele.
        </p>
        <ul>
          <li>
            <strong><code>rho_floresta</code></strong>: a correlação média das primeiras 50 árvores de
            <code>floresta</code>;
          </li>
          <li>
            <strong><code>bagging</code></strong>:
            <code>RandomForestClassifier(n_estimators=100, max_features=None, random_state=0)</code>, ajustado no treino.
            Com <code>max_features=None</code>, todo corte olha todas as features: é bagging puro;
          </li>
          <li>
            <strong><code>rho_bagging</code></strong>: a mesma medida nas primeiras 50 árvores dele;
          </li>
          <li><strong><code>acc_bagging</code></strong>: a acurácia dele no teste.</li>
        </ul>
      `,
      ...continuar(
        py`
          def correlacao_media(arvores):
              p = np.array([a.predict_proba(X_teste.values)[:, 1] for a in arvores])
              return np.corrcoef(p)[np.triu_indices(len(p), 1)].mean()
        `,
        py`
          bagging = RandomForestClassifier(n_estimators=100, max_features=None, random_state=0)
          bagging.fit(X_treino, y_treino)
          rho_floresta = correlacao_media(floresta.estimators_[:50])
          rho_bagging = correlacao_media(bagging.estimators_[:50])
          acc_bagging = bagging.score(X_teste, y_teste)
          print(f'correlação entre árvores: floresta {rho_floresta:.3f} | bagging {rho_bagging:.3f}')
          print(f'acurácia: floresta {acc_floresta:.3f} | bagging {acc_bagging:.3f}')
        `,
      ),
      dica: 'correlacao_media(floresta.estimators_[:50]), e o mesmo com bagging depois do fit.',
      verificacao: py`
        ${REF}
        def _rho(arvores):
            p = np.array([a.predict_proba(_Xte.values)[:, 1] for a in arvores])
            return np.corrcoef(p)[np.triu_indices(len(p), 1)].mean()

        _checar('bagging tem 100 árvores, max_features=None e random_state=0',
                lambda: bagging.max_features is None and bagging.n_estimators == 100 and bagging.random_state == 0)
        _checar('rho_floresta e rho_bagging são as correlações médias das primeiras 50 árvores',
                lambda: _perto(rho_floresta, _rho(floresta.estimators_[:50]))
                and _perto(rho_bagging, _rho(bagging.estimators_[:50])))
        _checar('acc_bagging é a acurácia de bagging no teste',
                lambda: _perto(acc_bagging, bagging.score(_Xte, _yte)))
        _checar('o sorteio de features deixou as árvores menos correlacionadas',
                lambda: rho_floresta < rho_bagging)
        _checar('bagging foi treinado só com o treino',
                lambda: bagging.estimators_[0].tree_.weighted_n_node_samples[0] == len(_Xtr))
      `,
    },
    {
      titulo: 'Escolher max_features pelo OOB',
      enunciado: html`
        <p>
          O OOB serve de validação gratuita. Para cada valor <code>mf</code> de <code>['sqrt', 0.5, 1.0]</code>, ajuste no
          treino uma
          <code>RandomForestClassifier(n_estimators=150, max_features=mf, oob_score=True, random_state=0)</code> e guarde
          o <code>oob_score_</code> na Series <strong><code>oob_por_mf</code></strong>. O índice é o valor em texto:
          <code>'sqrt'</code>, <code>'0.5'</code> e <code>'1.0'</code>. Depois crie
          <strong><code>melhor_mf</code></strong>, o índice da maior nota.
        </p>
        <p>
          As diferenças são pequenas. Com <code>'sqrt'</code>, as árvores são menos correlacionadas; com mais features,
          cada uma é mais forte, e uma coisa compensa a outra. O OOB decide sem gastar o teste.
        </p>
        <p class="texto-sec">
          O código treina centenas de árvores. Um celular pode ser lento demais: se o tempo esgotar, continue num computador.
        </p>
      `,
      ...continuar(
        'oob_por_mf = pd.Series(dtype=float)',
        py`
          for mf in ['sqrt', 0.5, 1.0]:
              modelo = RandomForestClassifier(n_estimators=150, max_features=mf, oob_score=True, random_state=0)
              oob_por_mf[str(mf)] = modelo.fit(X_treino, y_treino).oob_score_
          melhor_mf = oob_por_mf.idxmax()
          print(oob_por_mf.round(4))
          print('melhor pelo OOB:', melhor_mf)
        `,
      ),
      dica: 'Dentro do laço: oob_por_mf[str(mf)] = modelo.fit(...).oob_score_. No fim, oob_por_mf.idxmax().',
      verificacao: py`
        ${REF}
        from sklearn.ensemble import RandomForestClassifier as _Floresta
        _oob = {
            str(mf): _Floresta(n_estimators=150, max_features=mf, oob_score=True, random_state=0)
            .fit(_Xtr, _ytr).oob_score_
            for mf in ['sqrt', 0.5, 1.0]
        }
        _checar("o índice de oob_por_mf é 'sqrt', '0.5' e '1.0', em texto",
                lambda: set(oob_por_mf.keys()) == set(_oob))
        _checar('cada valor é a nota OOB da floresta com aquele max_features',
                lambda: all(_perto(oob_por_mf[mf], nota) for mf, nota in _oob.items()))
        _checar('melhor_mf é o de maior nota OOB', lambda: melhor_mf == max(_oob, key=_oob.get))
      `,
    },
    {
      titulo: 'Importâncias: a floresta também engana',
      enunciado: html`
        <p>
          Crie <strong><code>importancias</code></strong>, um DataFrame com as features no índice e duas colunas, nesta
          ordem:
        </p>
        <ul>
          <li><code>mdi</code>: <code>feature_importances_</code> de <code>floresta</code>;</li>
          <li>
            <code>permutacao</code>: <code>importances_mean</code> de
            <code>permutation_importance(floresta, X_teste, y_teste, n_repeats=5, random_state=0)</code>.
          </li>
        </ul>
        <p>
          No projeto da árvore, a podada quase não usava <code>id_cliente</code>. Aqui as árvores são profundas e cortam em
          tudo: o número do cadastro ganha um MDI parecido com o de features de verdade. A permutação, medida no teste, o
          põe em último lugar. Ela não dá exatamente zero porque, com só 375 clientes, sobra um pouco de acaso.
        </p>
      `,
      ...continuar(
        'from sklearn.inspection import permutation_importance',
        py`
          permutacao = permutation_importance(floresta, X_teste, y_teste, n_repeats=5, random_state=0)
          importancias = pd.DataFrame({
              'mdi': floresta.feature_importances_,
              'permutacao': permutacao.importances_mean,
          }, index=X.columns)
          print(importancias.sort_values('mdi', ascending=False).round(3))
        `,
      ),
      dica: "pd.DataFrame({'mdi': ..., 'permutacao': ...}, index=X.columns) põe as duas medidas lado a lado.",
      verificacao: py`
        ${REF}
        from sklearn.inspection import permutation_importance as _permutar
        _perm = _permutar(floresta, _Xte, _yte, n_repeats=5, random_state=0).importances_mean
        _checar('importancias tem as colunas mdi e permutacao e uma linha por feature',
                lambda: list(importancias.columns) == ['mdi', 'permutacao']
                and sorted(importancias.index) == sorted(_X.columns))
        _checar('mdi é a importância por impureza de floresta',
                lambda: np.allclose(importancias.loc[_X.columns, 'mdi'], floresta.feature_importances_))
        _checar('permutacao é a queda média da acurácia no teste',
                lambda: np.allclose(importancias.loc[_X.columns, 'permutacao'], _perm))
        _checar('no MDI, id_cliente parece bem mais importante que na permutação',
                lambda: importancias.loc['id_cliente', 'mdi']
                > 3 * max(importancias.loc['id_cliente', 'permutacao'], 0.01))
      `,
    },
    {
      titulo: 'Probabilidades: árvore × floresta',
      enunciado: html`
        <p>
          Para decidir pelo custo, a probabilidade precisa merecer confiança. <code>prob_arvore</code> e
          <code>prob_floresta</code> já trazem a probabilidade de calote de cada cliente do teste. Crie:
        </p>
        <ul>
          <li>
            <strong><code>extremas_arvore</code></strong> e <strong><code>extremas_floresta</code></strong>: a fração de
            clientes com probabilidade ≤ 0,1 ou ≥ 0,9;
          </li>
          <li>
            <strong><code>brier_arvore</code></strong> e <strong><code>brier_floresta</code></strong>: o
            <code>brier_score_loss</code> de cada uma, isto é, a média de (probabilidade − resultado)². Menor é melhor.
          </li>
        </ul>
        <p>
          A floresta dá menos probabilidades extremas, porque 200 árvores raramente são unânimes. Mesmo assim, o Brier dela
          é menor: ela é mais modesta e acerta mais. Antes de uma decisão pelo custo, calibrar ainda compensa.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.metrics import brier_score_loss

          prob_arvore = arvore.predict_proba(X_teste)[:, 1]
          prob_floresta = floresta.predict_proba(X_teste)[:, 1]
        `,
        py`
          extremas_arvore = ((prob_arvore <= 0.1) | (prob_arvore >= 0.9)).mean()
          extremas_floresta = ((prob_floresta <= 0.1) | (prob_floresta >= 0.9)).mean()
          brier_arvore = brier_score_loss(y_teste, prob_arvore)
          brier_floresta = brier_score_loss(y_teste, prob_floresta)
          print(f'probabilidades extremas: árvore {extremas_arvore:.1%} | floresta {extremas_floresta:.1%}')
          print(f'Brier: árvore {brier_arvore:.4f} | floresta {brier_floresta:.4f}')
        `,
      ),
      dica: '((p <= 0.1) | (p >= 0.9)).mean() é a fração; brier_score_loss(y_teste, p) é o Brier.',
      verificacao: py`
        ${REF}
        _pa, _pf = np.asarray(prob_arvore), np.asarray(prob_floresta)
        _extremas = lambda p: ((p <= 0.1) | (p >= 0.9)).mean()
        _checar('as frações contam as probabilidades ≤ 0,1 ou ≥ 0,9',
                lambda: _perto(extremas_arvore, _extremas(_pa)) and _perto(extremas_floresta, _extremas(_pf)))
        _checar('cada Brier é a média de (probabilidade − resultado)²',
                lambda: _perto(brier_arvore, ((_pa - _yte) ** 2).mean())
                and _perto(brier_floresta, ((_pf - _yte) ** 2).mean()))
        _checar('a floresta tem menos probabilidades extremas e um Brier menor',
                lambda: extremas_floresta < extremas_arvore and brier_floresta < brier_arvore)
      `,
    },
    {
      titulo: 'A decisão pelo custo',
      enunciado: html`
        <p>
          Aprovar quem não paga (falso negativo) custa 10. Recusar um bom cliente (falso positivo) custa 1. Com
          <code>prob_floresta</code>, recuse quando a probabilidade for ≥ o limiar e crie:
        </p>
        <ul>
          <li><strong><code>p_estrela</code></strong> = C_FP / (C_FP + C_FN), o limiar que os custos pedem;</li>
          <li>
            <strong><code>custo_05</code></strong> e <strong><code>custo_otimo</code></strong>: o custo médio por cliente do
            teste com o limiar 0,5 e com p*. Complete antes <code>custo_medio</code>;
          </li>
          <li><strong><code>recusados_otimo</code></strong>: a fração de clientes do teste recusados com p*.</li>
        </ul>
        <p>
          Com p* ≈ 0,09, a financeira recusa muita gente. Os custos são uma decisão do negócio; o modelo só os deixa à vista
          e permite medir o que eles causam. Para encurtar, usamos as probabilidades sem calibrar; calibrá-las antes costuma
          baixar um pouco o custo.
        </p>
      `,
      esqueleto: py`
        C_FN, C_FP = 10, 1

        def custo_medio(limiar):
            ...
      `,
      codigo: py`
        C_FN, C_FP = 10, 1

        def custo_medio(limiar):
            recusado = prob_floresta >= limiar
            fp = (recusado & (y_teste == 0)).sum()
            fn = (~recusado & (y_teste == 1)).sum()
            return (C_FP * fp + C_FN * fn) / len(y_teste)

        p_estrela = C_FP / (C_FP + C_FN)
        custo_05 = custo_medio(0.5)
        custo_otimo = custo_medio(p_estrela)
        recusados_otimo = (prob_floresta >= p_estrela).mean()
        print(f'p* = {p_estrela:.3f}')
        print(f'custo médio por cliente: limiar 0,5 → {custo_05:.3f} | p* → {custo_otimo:.3f}')
        print(f'recusados com p*: {recusados_otimo:.1%}')
      `,
      dica: 'recusado = prob_floresta >= limiar; fp = (recusado & (y_teste == 0)).sum(); fn troca recusado por ~recusado e 0 por 1.',
      verificacao: py`
        ${REF}
        _p, _real = np.asarray(prob_floresta), _yte.to_numpy()

        def _custo(limiar):
            recusado = _p >= limiar
            return ((recusado & (_real == 0)).sum() + 10 * (~recusado & (_real == 1)).sum()) / len(_real)

        _checar('p_estrela é 1 / 11', lambda: abs(p_estrela - 1 / 11) < 1e-12)
        _checar('custo_05 e custo_otimo são os custos médios com 0,5 e com p*',
                lambda: abs(custo_05 - _custo(0.5)) < 1e-9 and abs(custo_otimo - _custo(1 / 11)) < 1e-9)
        _checar('recusados_otimo é a fração com probabilidade a partir de p*',
                lambda: abs(recusados_otimo - (_p >= 1 / 11).mean()) < 1e-9)
        _checar('com p*, o custo é menor que com 0,5', lambda: custo_otimo < custo_05)
      `,
    },
  ],
});
