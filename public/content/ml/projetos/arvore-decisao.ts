/*
 * Builds a guided project in which a student trains, prunes, reads and questions a credit decision
 * tree in eight stages. Each stage pairs Portuguese instructions with Python text for the starter
 * code, the worked solution and the checks. State runs through the Python names: the split from
 * stage 2 feeds the later fits, and arvore_podada from stage 4 is what stages 5, 6 and 8 examine.
 * Reordering or renaming stages therefore breaks both the later code and the prose, which points
 * to other stages by number. The checks compare the student's names with separately held
 * underscored references.
 */
import { html, py } from '../../texto';
import { DESCRICAO_CREDITO, REF_CREDITO as REF, SETUP_CREDITO } from './credito';
import { continuar, montarProjeto } from './montar';

/**
 * Stage code uses df, np and pd without importing them here, so they must exist before the first
 * stage runs. Imports made by one stage also serve later ones: DecisionTreeClassifier arrives in
 * stage 3 and is used again in 4 and 7, while export_text arrives in 5 and is used in 7. The check
 * text opens with REF and imports its own tools under underscored aliases, so a student who reuses
 * a name such as cross_val_score does not disturb the comparison.
 */
export default montarProjeto({
  prefixo: 'pad',
  setup: SETUP_CREDITO,
  etapas: [
    {
      titulo: 'Olhar os dados',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma financeira quer regras de crédito que se possam ler. Quando um pedido é
          negado, o analista precisa explicar o motivo ao cliente. Em oito etapas, você vai treinar uma árvore,
          podá-la, ler as regras dela e descobrir em quais dos seus números dá para confiar.
        </p>
        ${DESCRICAO_CREDITO}
        <p>
          <strong>Esta etapa:</strong> crie <strong><code>taxa_inadimplencia</code></strong>, a fração de clientes que
          não pagaram, e <strong><code>media_por_classe</code></strong>, a média de cada coluna, menos
          <code>id_cliente</code>, em cada grupo de <code>inadimplente</code>, com uma linha por classe (use
          <code>groupby</code>). Imprima as duas e procure onde os grupos mais diferem.
        </p>
      `,
      ...continuar(
        'print(df.head())',
        py`
          taxa_inadimplencia = df['inadimplente'].mean()
          media_por_classe = df.drop(columns='id_cliente').groupby('inadimplente').mean()
          print(f'inadimplência: {taxa_inadimplencia:.1%}')
          print(media_por_classe.round(1))
        `,
      ),
      dica: "A média de uma coluna de 0 e 1 é a fração de 1s. Para os grupos: df.drop(columns='id_cliente').groupby(...).mean().",
      verificacao: py`
        ${REF}
        _checar('a taxa de inadimplência é cerca de 36,6%', lambda: _perto(taxa_inadimplencia, _y.mean()))
        _checar('media_por_classe tem uma linha por classe e não tem id_cliente',
                lambda: len(media_por_classe) == 2 and 'id_cliente' not in media_por_classe.columns)
        _checar('a dívida média dos inadimplentes está certa',
                lambda: _perto(media_por_classe['divida'].max(), _df.loc[_y == 1, 'divida'].mean()))
      `,
    },
    {
      titulo: 'Separar treino e teste',
      enunciado: html`
        <p>
          Crie <strong><code>X</code></strong>, com todas as colunas menos <code>inadimplente</code>, e
          <strong><code>y</code></strong>, com <code>inadimplente</code>. Deixe <code>id_cliente</code> em X: um número
          de cadastro não deveria servir para nada, e a etapa 6 vai mostrar o que a árvore faz com ele.
        </p>
        <p>
          Depois separe com
          <code>train_test_split(X, y, test_size=0.25, stratify=y, random_state=42)</code> em
          <strong><code>X_treino</code></strong>, <strong><code>X_teste</code></strong>,
          <strong><code>y_treino</code></strong> e <strong><code>y_teste</code></strong>, nesta ordem. O
          <code>stratify</code> mantém a mesma taxa de inadimplência nos dois lados.
        </p>
      `,
      ...continuar(
        'from sklearn.model_selection import train_test_split',
        py`
          X = df.drop(columns='inadimplente')
          y = df['inadimplente']
          X_treino, X_teste, y_treino, y_teste = train_test_split(
              X, y, test_size=0.25, stratify=y, random_state=42)
          print(X_treino.shape, X_teste.shape)
        `,
      ),
      dica: "X = df.drop(columns='inadimplente'). A separação devolve os dois pedaços de X antes dos dois de y.",
      verificacao: py`
        ${REF}
        _checar('X tem todas as colunas, até id_cliente, menos inadimplente',
                lambda: np.array_equal(np.sort(X, axis=1), np.sort(_X, axis=1)))
        _checar('são 1.125 clientes no treino e 375 no teste, separados de X e y com stratify=y e random_state=42',
                lambda: len(X_treino) == 1125 and np.allclose(X_teste, np.asarray(X)[_Xte.index])
                and np.array_equal(np.ravel(y_teste), _yte))
      `,
    },
    {
      titulo: 'A árvore sem limites',
      enunciado: html`
        <p>
          Treine <strong><code>arvore_livre</code></strong>, uma <code>DecisionTreeClassifier(random_state=0)</code> sem
          nenhum limite. Guarde a acurácia no treino em <strong><code>acc_treino_livre</code></strong>, a do teste em
          <strong><code>acc_teste_livre</code></strong> e o número de folhas, <code>get_n_leaves()</code>, em
          <strong><code>folhas_livre</code></strong>.
        </p>
        <p>
          Ela acerta 100% no treino, com uma folha para cada punhado de clientes. Isso não é aprender, é decorar: o
          teste mostra quanto sobra.
        </p>
      `,
      ...continuar(
        'from sklearn.tree import DecisionTreeClassifier',
        py`
          arvore_livre = DecisionTreeClassifier(random_state=0).fit(X_treino, y_treino)
          acc_treino_livre = arvore_livre.score(X_treino, y_treino)
          acc_teste_livre = arvore_livre.score(X_teste, y_teste)
          folhas_livre = arvore_livre.get_n_leaves()
          print(f'treino {acc_treino_livre:.3f} | teste {acc_teste_livre:.3f} | {folhas_livre} folhas')
        `,
      ),
      dica: 'Depois do fit, arvore_livre.score(X, y) dá a acurácia nos dados que você passar.',
      verificacao: py`
        ${REF}
        _checar('arvore_livre não tem limites e usa random_state=0',
                lambda: arvore_livre.max_depth is None and arvore_livre.ccp_alpha == 0
                and arvore_livre.random_state == 0)
        _checar('no treino, ela acerta todos os clientes', lambda: acc_treino_livre == 1.0)
        _checar('a acurácia no teste e o número de folhas são os de arvore_livre',
                lambda: _perto(acc_teste_livre, arvore_livre.score(_Xte, _yte))
                and folhas_livre == arvore_livre.get_n_leaves())
        _checar('arvore_livre foi treinada só com o treino', lambda: arvore_livre.tree_.n_node_samples[0] == len(_Xtr))
      `,
    },
    {
      titulo: 'Poda por custo-complexidade',
      enunciado: html`
        <p>Agora pode a árvore. Cada α dá uma árvore menor, e a validação cruzada escolhe entre elas:</p>
        <ol>
          <li>
            <code>caminho</code> é o <code>cost_complexity_pruning_path</code> de uma
            <code>DecisionTreeClassifier(random_state=0)</code> no treino (já vem pronto);
          </li>
          <li>
            <code>alphas</code> são os <code>ccp_alphas</code> dele sem o último, que poda tudo, e só um a cada quatro,
            para a busca ser rápida (também vem pronto);
          </li>
          <li>
            <strong><code>notas</code></strong>: para cada α, a média de <code>cross_val_score</code> com
            <code>cv=5</code>, no treino, de uma <code>DecisionTreeClassifier(ccp_alpha=α, random_state=0)</code>;
          </li>
          <li>
            <strong><code>alpha_melhor</code></strong>, o α da maior nota, e
            <strong><code>arvore_podada</code></strong>, a árvore com esse α ajustada no treino;
          </li>
          <li>
            <strong><code>acc_teste_podada</code></strong>, a acurácia dela no teste, e
            <strong><code>folhas_podada</code></strong>, o número de folhas.
          </li>
        </ol>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import cross_val_score

          caminho = DecisionTreeClassifier(random_state=0).cost_complexity_pruning_path(X_treino, y_treino)
          alphas = caminho.ccp_alphas[:-1][::4]
        `,
        py`
          notas = [
              cross_val_score(DecisionTreeClassifier(ccp_alpha=a, random_state=0), X_treino, y_treino, cv=5).mean()
              for a in alphas
          ]
          alpha_melhor = alphas[np.argmax(notas)]
          arvore_podada = DecisionTreeClassifier(ccp_alpha=alpha_melhor, random_state=0).fit(X_treino, y_treino)
          acc_teste_podada = arvore_podada.score(X_teste, y_teste)
          folhas_podada = arvore_podada.get_n_leaves()
          print(f'{len(alphas)} alphas testados; melhor: {alpha_melhor:.5f}')
          print(f'podada: teste {acc_teste_podada:.3f} com {folhas_podada} folhas (a livre tinha {folhas_livre})')
        `,
      ),
      dica: 'notas é uma lista com cross_val_score(...).mean() para cada α; alphas[np.argmax(notas)] é o melhor.',
      verificacao: py`
        ${REF}
        from sklearn.model_selection import cross_val_score as _cvs
        from sklearn.tree import DecisionTreeClassifier as _Arvore
        _alphas = _Arvore(random_state=0).cost_complexity_pruning_path(_Xtr, _ytr).ccp_alphas[:-1][::4]
        _checar('alphas é o caminho da poda sem o último valor, um a cada quatro',
                lambda: np.allclose(alphas, _alphas))
        _notas = lambda: [notas[a] for a in _alphas] if isinstance(notas, dict) or len(notas) < len(_alphas) else list(notas)
        _checar('há uma nota para cada alpha', lambda: len(_notas()) == len(_alphas))
        _checar('alpha_melhor é o da maior nota, e a nota é a média da validação cruzada',
                lambda: _perto(alpha_melhor, _alphas[np.argmax(_notas())], 1e-12)
                and _perto(max(_notas()), _cvs(_Arvore(ccp_alpha=alpha_melhor, random_state=0),
                                            _Xtr, _ytr, cv=5).mean()))
        _checar('arvore_podada usa alpha_melhor, e a acurácia e as folhas são as dela',
                lambda: _perto(arvore_podada.ccp_alpha, alpha_melhor, 1e-12)
                and arvore_podada.get_n_leaves() == folhas_podada
                and _perto(acc_teste_podada, arvore_podada.score(_Xte, _yte)))
        _checar('a poda deixou menos de um terço das folhas', lambda: folhas_podada < _Arvore(random_state=0).fit(_Xtr, _ytr).get_n_leaves() / 3)
        _checar('arvore_podada foi treinada só com o treino', lambda: arvore_podada.tree_.n_node_samples[0] == len(_Xtr))
      `,
    },
    {
      titulo: 'As regras em texto',
      enunciado: html`
        <p>
          Uma árvore podada cabe numa página. Crie <strong><code>regras</code></strong> com <code>export_text</code> de
          <code>arvore_podada</code>, passando em <code>feature_names</code> a lista das colunas de X, sem outras opções, e imprima.
        </p>
        <p>
          Leia de cima para baixo. A primeira pergunta é sobre a dívida; depois vem a renda. Dever R$ 10.000 é muito para
          quem ganha R$ 2.000 e pouco para quem ganha R$ 15.000. O que define o risco é a razão entre as duas, e a árvore
          a reconstrói aos pedaços. Guarde isso para a etapa 7.
        </p>
      `,
      ...continuar(
        'from sklearn.tree import export_text',
        py`
          regras = export_text(arvore_podada, feature_names=list(X.columns))
          print(regras)
        `,
      ),
      dica: 'export_text(arvore_podada, feature_names=list(X.columns)) devolve um texto só, com uma linha por pergunta.',
      verificacao: py`
        ${REF}
        from sklearn.tree import export_text as _export_text
        _checar('regras é o texto de arvore_podada, com os nomes das colunas',
                lambda: regras == _export_text(arvore_podada, feature_names=list(_X.columns)))
        _checar('a primeira pergunta da árvore é sobre a dívida', lambda: regras.startswith('|--- divida'))
      `,
    },
    {
      titulo: 'Importância: impureza × permutação',
      enunciado: html`
        <p>
          Quais colunas a árvore usa de verdade? Há duas respostas. Crie
          <strong><code>importancias</code></strong>, um DataFrame com os nomes das features no índice e duas colunas,
          nesta ordem:
        </p>
        <ul>
          <li>
            <code>mdi</code>: <code>feature_importances_</code> de <code>arvore_podada</code>, calculada no treino;
          </li>
          <li>
            <code>permutacao</code>: <code>importances_mean</code> de
            <code>permutation_importance(arvore_podada, X_teste, y_teste, n_repeats=5, random_state=0)</code>, que mede
            quanto a acurácia no teste cai quando uma coluna é embaralhada.
          </li>
        </ul>
        <p>
          Olhe a linha de <code>id_cliente</code>. É um número de cadastro, sem relação com o risco. O que cada medida
          diz dele?
        </p>
      `,
      ...continuar(
        'from sklearn.inspection import permutation_importance',
        py`
          permutacao = permutation_importance(arvore_podada, X_teste, y_teste, n_repeats=5, random_state=0)
          importancias = pd.DataFrame({
              'mdi': arvore_podada.feature_importances_,
              'permutacao': permutacao.importances_mean,
          }, index=X.columns)
          print(importancias.sort_values('mdi', ascending=False).round(3))
        `,
      ),
      dica: "pd.DataFrame({'mdi': ..., 'permutacao': ...}, index=X.columns) põe as duas medidas lado a lado.",
      verificacao: py`
        ${REF}
        from sklearn.inspection import permutation_importance as _permutar
        _perm = _permutar(arvore_podada, _Xte, _yte, n_repeats=5, random_state=0).importances_mean
        _checar('importancias tem as colunas mdi e permutacao e uma linha por feature',
                lambda: list(importancias.columns) == ['mdi', 'permutacao']
                and sorted(importancias.index) == sorted(_X.columns))
        _checar('mdi é a importância por impureza de arvore_podada',
                lambda: np.allclose(importancias.loc[_X.columns, 'mdi'], arvore_podada.feature_importances_))
        _checar('permutacao é a queda média da acurácia no teste',
                lambda: np.allclose(importancias.loc[_X.columns, 'permutacao'], _perm))
      `,
    },
    {
      titulo: 'Uma feature nova: comprometimento da renda',
      enunciado: html`
        <p>
          Dê à árvore a razão já pronta. <code>X_treino2</code> e <code>X_teste2</code>, que já vêm no código, têm uma
          coluna a mais: <code>comprometimento</code> = <code>divida</code> ÷ <code>renda</code>. Compare duas árvores do
          mesmo tamanho, <code>DecisionTreeClassifier(max_depth=4, random_state=0)</code>:
        </p>
        <ul>
          <li><strong><code>acc_sem</code></strong>: a acurácia no teste da que treinou com <code>X_treino</code>;</li>
          <li><strong><code>acc_com</code></strong>: a da que treinou com <code>X_treino2</code>.</li>
        </ul>
        <p>
          É a lição da fronteira em degraus. Uma relação diagonal entre duas features custa muitos cortes; uma feature bem
          escolhida a resolve com um.
        </p>
      `,
      ...continuar(
        py`
          X_treino2 = X_treino.assign(comprometimento=X_treino['divida'] / X_treino['renda'])
          X_teste2 = X_teste.assign(comprometimento=X_teste['divida'] / X_teste['renda'])
        `,
        py`
          arvore_sem = DecisionTreeClassifier(max_depth=4, random_state=0).fit(X_treino, y_treino)
          acc_sem = arvore_sem.score(X_teste, y_teste)
          arvore_com = DecisionTreeClassifier(max_depth=4, random_state=0).fit(X_treino2, y_treino)
          acc_com = arvore_com.score(X_teste2, y_teste)
          print(f'profundidade 4: sem a razão {acc_sem:.3f} | com a razão {acc_com:.3f}')
          print(export_text(arvore_com, feature_names=list(X_treino2.columns)).split('\n')[0])
        `,
      ),
      dica: 'São dois ajustes iguais: um com X_treino e X_teste, outro com X_treino2 e X_teste2. O y não muda.',
      verificacao: py`
        ${REF}
        from sklearn.tree import DecisionTreeClassifier as _Arvore
        _Xtr2 = _Xtr.assign(comprometimento=_Xtr['divida'] / _Xtr['renda'])
        _Xte2 = _Xte.assign(comprometimento=_Xte['divida'] / _Xte['renda'])
        _acc = lambda treino, teste: _Arvore(max_depth=4, random_state=0).fit(treino, _ytr).score(teste, _yte)
        _checar('X_treino2 traz comprometimento, a dívida dividida pela renda',
                lambda: np.allclose(X_treino2['comprometimento'], _Xtr2['comprometimento']))
        _checar('acc_sem é a acurácia no teste sem a razão', lambda: _perto(acc_sem, _acc(_Xtr, _Xte)))
        _checar('acc_com é a acurácia no teste com a razão', lambda: _perto(acc_com, _acc(_Xtr2, _Xte2)))
        _checar('a feature nova melhorou a árvore', lambda: acc_com > acc_sem)
      `,
    },
    {
      titulo: 'As probabilidades de uma árvore',
      enunciado: html`
        <p>
          A financeira quer decidir pelo custo: negar quando o risco passa de um limite. Dá para confiar nas
          probabilidades da árvore? <code>prob_arvore</code> já traz a que <code>arvore_podada</code> dá a cada cliente do teste. Crie:
        </p>
        <ul>
          <li>
            <strong><code>n_valores</code></strong>: quantas probabilidades diferentes existem, arredondadas para 6 casas;
          </li>
          <li>
            <strong><code>frac_certeza</code></strong>: a fração de clientes com probabilidade exatamente 0 ou 1.
          </li>
        </ul>
        <p>
          Cada folha dá uma probabilidade só, a sua fração de inadimplentes, e por isso nunca há mais valores que folhas.
          Uma folha pura afirma certeza absoluta, o que raramente é verdade. Antes de decidir pelo custo, calibre as
          probabilidades ou use a random forest, assunto da próxima lição.
        </p>
      `,
      ...continuar(
        'prob_arvore = arvore_podada.predict_proba(X_teste)[:, 1]',
        py`
          n_valores = len(set(prob_arvore.round(6)))
          frac_certeza = ((prob_arvore == 0) | (prob_arvore == 1)).mean()
          print(f'{n_valores} valores distintos de probabilidade para {folhas_podada} folhas')
          print(f'{frac_certeza:.1%} dos clientes recebem 0 % ou 100 %')
        `,
      ),
      dica: 'len(set(...)) conta valores diferentes; a média de uma condição, (a == 0) | (a == 1), é a fração em que ela vale.',
      verificacao: py`
        ${REF}
        _prob = arvore_podada.predict_proba(_Xte)[:, 1]
        _checar('n_valores conta as probabilidades diferentes', lambda: n_valores == len(set(_prob.round(6))))
        _checar('não há mais valores que folhas', lambda: n_valores <= arvore_podada.get_n_leaves())
        _checar('frac_certeza é a fração de clientes com 0 ou 1',
                lambda: _perto(frac_certeza, ((_prob == 0) | (_prob == 1)).mean()))
      `,
    },
  ],
});
