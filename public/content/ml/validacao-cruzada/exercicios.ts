/*
 * Holds the cross-validation exercises as plain data: the statement shown to the student, the
 * Python starter and solution, a hint, and the cases to run. Nothing is computed here beyond
 * building strings through the html, py, codigo and exemplo helpers when the module loads. An
 * exercise in stdin mode feeds text to the program, while one in variaveis mode has Python setup
 * code that leaves names such as X and y ready for it. Sample objects declared before the array
 * serve both as the printed example and as the first case, so the statement and the check cannot
 * drift apart.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Worked sample for vc-01, with a remainder on purpose so that the folds differ in size. 10 // 3
 * is 3 and 10 % 3 is 1, so only the fold with zero-based i = 0 gets the extra index: it has 4 and
 * covers 0-3. The next start is 4, giving 4-6, and then 7-9. The printed fold number is i + 1,
 * while the indices stay zero-based and both ends are inclusive. Changing the input means
 * recomputing esperado by hand, since it is a literal shown to the student.
 */
const dezEmTres = { stdin: '10 3\n', esperado: 'fold 1: 0-3\nfold 2: 4-6\nfold 3: 7-9\n' };
/**
 * Worked sample for vc-02. With n = 5 the chance of never being drawn is (1 - 1/5) to the fifth
 * power, 0.32768, printed as 0.3277. The expected number of distinct rows is 5 × (1 - 0.32768) =
 * 3.3616, printed as 3.4. The solution multiplies by the unrounded chance and rounds only when
 * printing, so a new sample must be worked out the same way. One input line yields one output line
 * with both numbers.
 */
const sacolaDeCinco = { stdin: '5\n', esperado: '0.3277 3.4\n' };
/**
 * Worked sample for vc-06, chosen so that the correction changes the verdict. The mean is 0.02 and
 * the squared distances add up to 0.001, so dividing by J - 1 = 4 gives s² = 0.00025. The common t
 * is 0.02 / √(0.00025 / 5) = 2.83, above the critical 2.78. The corrected one replaces 1/5 with
 * 1/5 + 20/80 = 0.45 and drops to 1.89, below it, hence "sem evidencia". Different differences or
 * sizes could lose that contrast even with a correct esperado.
 */
const cincoDiferencas = {
  stdin: '20 80\n0.02 0.03 0.01 0.04 0.00\n2.78\n',
  esperado: '2.83\n1.89\nsem evidencia\n',
};

/**
 * In vc-03, vc-05 and vc-07 the exercise setup defines _gerar and the case setup calls it, so the
 * former must run first. Python f-string braces are safe inside these templates because JavaScript
 * interpolates only a brace preceded by a dollar sign. Several cases guard an edge: "7 5" gives
 * folds of one index, such as 4-4; n = 1 gives 0.0000 and 1.0; the negative differences in vc-06
 * give a corrected t of -5.09, which passes 2.36 only through abs. Tolerance is null in vc-01,
 * whose output is whole numbers, and numeric where decimals are printed.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'vc-01',
    titulo: 'Onde cai cada fold',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Sem embaralhar, <code>KFold(n_splits=k)</code> corta os índices de 0 a n − 1 em k pedaços seguidos. O fold i,
        contado a partir de 0, tem <code>n // k</code> exemplos, e mais um se <code>i &lt; n % k</code>.
      </p>
      <p>
        A entrada é uma linha com n e k. Imprima uma linha por fold, <code>fold i: a-b</code>, com i contado a partir de 1.
        Os números a e b são o primeiro e o último índice de teste do fold. Se ele tem um índice só, a e b são iguais.
      </p>
      ${exemplo(dezEmTres)}
    `,
    setup: '',
    casos: [dezEmTres, { stdin: '12 4\n' }, { stdin: '7 5\n' }, { stdin: '23 5\n' }],
    tolerancia: null,
    template: py`
      n, k = map(int, input().split())

      # Imprima o primeiro e o último índice de cada fold
    `,
    dica: 'Guarde numa variável onde o fold atual começa. Ele termina em início + tamanho − 1, e o seguinte começa logo depois.',
    solucao: py`
      n, k = map(int, input().split())

      inicio = 0
      for i in range(k):
          tamanho = n // k + (1 if i < n % k else 0)
          print(f'fold {i + 1}: {inicio}-{inicio + tamanho - 1}')
          inicio += tamanho
    `,
  },
  {
    id: 'vc-02',
    titulo: 'Quem fica fora da sacola',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Uma amostra bootstrap sorteia n exemplos com reposição, de um conjunto de n. A chance de um exemplo nunca sair é
        (1 − 1/n)ⁿ. O número esperado de exemplos distintos na amostra é n × (1 − (1 − 1/n)ⁿ).
      </p>
      <p>
        Cada linha da entrada traz um n. Leia até o fim da entrada. Para cada n, imprima a chance, com 4 casas decimais, e o
        número de exemplos distintos, com 1 casa, separados por um espaço.
      </p>
      ${exemplo(sacolaDeCinco)}
    `,
    setup: '',
    casos: [sacolaDeCinco, { stdin: '2\n10\n100\n' }, { stdin: '1000\n1\n' }],
    tolerancia: 0.0001,
    template: py`
      import sys

      for linha in sys.stdin:
          n = int(linha)
          # Calcule a chance e o número de distintos, e imprima os dois
    `,
    dica: 'Em Python, a potência é **. Confira com n grande: a chance se aproxima de 1/e, cerca de 0,3679.',
    solucao: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          n = int(linha)
          fora = (1 - 1 / n) ** n
          print(f'{fora:.4f} {n * (1 - fora):.1f}')
    `,
  },
  {
    id: 'vc-03',
    titulo: 'Cinco folds, cinco notas',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code> e <code>y</code>, com uma classe bem mais rara que a outra. Avalie
        <code>make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))</code> com <code>cross_val_score</code>,
        <code>cv=StratifiedKFold(n_splits=5, shuffle=True, random_state=42)</code> e <code>scoring='f1'</code>.
      </p>
      <p>Imprima, com 3 casas decimais:</p>
      <ol>
        <li>as 5 notas, separadas por um espaço;</li>
        <li>a média delas;</li>
        <li>o desvio padrão delas, como o <code>.std()</code> do NumPy o calcula (dividindo por k).</li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('0.612 0.700 0.581 0.643 0.667\n0.641\n0.042')}
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_classification

      def _gerar(seed):
          return make_classification(n_samples=400, n_features=8, n_informative=4,
                                     weights=[0.8, 0.2], flip_y=0.05, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(3)' }, { setup: 'X, y = _gerar(4)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import cross_val_score, StratifiedKFold
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.linear_model import LogisticRegression

      # Calcule as 5 notas e imprima as três linhas
    `,
    dica: "cross_val_score devolve um array do NumPy, que tem mean() e std(). Para a primeira linha, junte as notas formatadas com ' '.join(...).",
    solucao: py`
      from sklearn.model_selection import cross_val_score, StratifiedKFold
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.linear_model import LogisticRegression

      modelo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
      folds = StratifiedKFold(n_splits=5, shuffle=True, random_state=42)
      notas = cross_val_score(modelo, X, y, cv=folds, scoring='f1')
      print(' '.join(f'{nota:.3f}' for nota in notas))
      print(f'{notas.mean():.3f}')
      print(f'{notas.std():.3f}')
    `,
  },
  {
    id: 'vc-04',
    titulo: 'A sorte do holdout',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code> e <code>y</code>, de um conjunto de dados real. O modelo é sempre
        <code>DecisionTreeClassifier(max_depth=3, random_state=0)</code>.
      </p>
      <ol>
        <li>
          Para cada <code>rs</code> de 0 a 9, separe com
          <code>train_test_split(X, y, test_size=0.2, random_state=rs)</code>, treine e calcule a acurácia no teste. Imprima
          a menor e a maior das 10, separadas por um espaço.
        </li>
        <li>Na segunda linha, imprima a média de <code>cross_val_score</code> com <code>cv=10</code>.</li>
      </ol>
      <p>Use 3 casas decimais. Com outros dados, sairia:</p>
      ${codigo('0.780 0.910\n0.852')}
    `,
    setup: '',
    casos: [
      { setup: 'from sklearn.datasets import load_wine\nX, y = load_wine(return_X_y=True)' },
      {
        setup: 'from sklearn.datasets import load_breast_cancer\nX, y = load_breast_cancer(return_X_y=True)',
      },
    ],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import train_test_split, cross_val_score
      from sklearn.tree import DecisionTreeClassifier

      # Faça os 10 holdouts e depois a validação cruzada
    `,
    dica: 'Guarde as acurácias numa lista e use min e max. O score do modelo já dá a acurácia, e cv=10 já faz os dez treinos da segunda linha.',
    solucao: py`
      from sklearn.model_selection import train_test_split, cross_val_score
      from sklearn.tree import DecisionTreeClassifier

      modelo = DecisionTreeClassifier(max_depth=3, random_state=0)
      acuracias = []
      for rs in range(10):
          X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.2, random_state=rs)
          acuracias.append(modelo.fit(X_treino, y_treino).score(X_teste, y_teste))
      print(f'{min(acuracias):.3f} {max(acuracias):.3f}')
      print(f'{cross_val_score(modelo, X, y, cv=10).mean():.3f}')
    `,
  },
  {
    id: 'vc-05',
    titulo: 'O modelo bom demais do laboratório de genômica',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um laboratório mediu 3.000 genes em 60 pacientes e quer prever quem responde ao
        tratamento. Um analista escolheu os 20 genes mais associados à resposta e conseguiu uma validação cruzada excelente.
        Só que estes genes são puro ruído: nenhum tem relação com a resposta.
      </p>
      <p>
        Já existem <code>X</code> e <code>y</code>. Calcule a média de <code>cross_val_score(..., cv=5)</code> de duas formas,
        com <code>LogisticRegression(max_iter=1000)</code>:
      </p>
      <ol>
        <li>
          a do analista: primeiro <code>SelectKBest(f_classif, k=20).fit_transform(X, y)</code> em todos os dados, depois a
          validação nas 20 colunas escolhidas;
        </li>
        <li>
          a correta: a validação de <code>make_pipeline(SelectKBest(f_classif, k=20), LogisticRegression(max_iter=1000))</code>
          no <code>X</code> inteiro.
        </li>
      </ol>
      <p>
        Imprima as duas médias, uma por linha, com 3 casas decimais. Na terceira linha, imprima <code>vazamento</code> se a
        primeira passa da segunda em mais de 0,1; senão, <code>ok</code>.
      </p>
      <p>O segundo caso de teste é de outro laboratório, em que 20 genes têm mesmo relação com a resposta.</p>
    `,
    setup: py`
      import numpy as np

      def _gerar(seed):
          r = np.random.default_rng(seed)
          X = r.normal(size=(60, 3000))
          return X, r.permutation([0] * 30 + [1] * 30)
    `,
    casos: [{ setup: 'X, y = _gerar(7)' }, { setup: 'X, y = _gerar(8)\nX[:, :20] += 3 * y[:, None]' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.feature_selection import SelectKBest, f_classif
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import cross_val_score
      from sklearn.pipeline import make_pipeline

      # Calcule a média errada e a certa, e compare as duas
    `,
    dica: 'A seleção do analista viu a resposta de todos os pacientes, inclusive a dos que seriam o teste. Dentro do pipeline, o SelectKBest é refeito em cada fold, só com a parte de treino.',
    solucao: py`
      from sklearn.feature_selection import SelectKBest, f_classif
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import cross_val_score
      from sklearn.pipeline import make_pipeline

      escolhidos = SelectKBest(f_classif, k=20).fit_transform(X, y)
      errada = cross_val_score(LogisticRegression(max_iter=1000), escolhidos, y, cv=5).mean()

      processo = make_pipeline(SelectKBest(f_classif, k=20), LogisticRegression(max_iter=1000))
      certa = cross_val_score(processo, X, y, cv=5).mean()

      print(f'{errada:.3f}')
      print(f'{certa:.3f}')
      print('vazamento' if errada - certa > 0.1 else 'ok')
    `,
  },
  {
    id: 'vc-06',
    titulo: 'A diferença sobrevive à correção?',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>Dois modelos foram comparados nos mesmos folds. A entrada tem três linhas:</p>
      <ol>
        <li><code>n_teste</code> e <code>n_treino</code>, os tamanhos de cada parte;</li>
        <li>as J diferenças de nota, separadas por espaços;</li>
        <li>o valor crítico do teste t.</li>
      </ol>
      <p>Imprima, com 2 casas decimais e um por linha:</p>
      <ol>
        <li>o t comum: média / √(s² / J);</li>
        <li>o t corrigido: média / √(s² × (1/J + n_teste/n_treino)).</li>
      </ol>
      <p>
        O s² é a variância das diferenças, com J − 1 no denominador. Na última linha, imprima <code>diferenca real</code> se o
        valor absoluto do t corrigido for maior que o crítico; senão, <code>sem evidencia</code>.
      </p>
      ${exemplo(cincoDiferencas)}
    `,
    setup: '',
    casos: [
      cincoDiferencas,
      { stdin: '10 90\n0.05 0.06 0.04 0.05 0.07 0.05 0.04 0.06 0.05 0.03\n2.26\n' },
      { stdin: '25 75\n-0.03 -0.02 -0.04 -0.03 -0.02 -0.03 -0.04 -0.02\n2.36\n' },
    ],
    tolerancia: 0.01,
    template: py`
      n_teste, n_treino = map(int, input().split())
      difs = [float(d) for d in input().split()]
      critico = float(input())

      # Calcule os dois t e decida
    `,
    dica: 'J é len(difs). Calcule a média, depois some os quadrados das distâncias até ela e divida por J − 1. Na decisão, use abs: um t bem negativo também mostra diferença.',
    solucao: py`
      n_teste, n_treino = map(int, input().split())
      difs = [float(d) for d in input().split()]
      critico = float(input())

      J = len(difs)
      media = sum(difs) / J
      s2 = sum((d - media) ** 2 for d in difs) / (J - 1)
      t_comum = media / (s2 / J) ** 0.5
      t_corrigido = media / (s2 * (1 / J + n_teste / n_treino)) ** 0.5
      print(f'{t_comum:.2f}')
      print(f'{t_corrigido:.2f}')
      print('diferenca real' if abs(t_corrigido) > critico else 'sem evidencia')
    `,
  },
  {
    id: 'vc-07',
    titulo: 'A clínica que perdeu a nota',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma clínica tem 10 exames de cada um de 50 pacientes. O modelo foi anunciado como excelente
        e falhou com pacientes novos. Os exames de uma pessoa se parecem, e parte do risco é só dela.
      </p>
      <p>
        Já existem <code>X</code>, <code>y</code> e <code>pacientes</code>, que diz de quem é cada exame. Com
        <code>RandomForestClassifier(n_estimators=50, random_state=0)</code> e <code>scoring='roc_auc'</code>, imprima com 3
        casas decimais:
      </p>
      <ol>
        <li>a média por exames, com <code>cv=KFold(5, shuffle=True, random_state=0)</code>;</li>
        <li>a média por pacientes, com <code>cv=GroupKFold(5)</code> e <code>groups=pacientes</code>;</li>
        <li><code>otimista</code> se a primeira passa da segunda em mais de 0,05; senão, <code>ok</code>.</li>
      </ol>
    `,
    setup: py`
      import numpy as np

      def _gerar(seed):
          r = np.random.RandomState(seed)
          base = r.normal(size=(50, 6))
          risco = r.normal(0, 1.8, 50)
          p = np.repeat(np.arange(50), 10)
          X = base[p] + r.normal(0, 0.25, (500, 6))
          y = (r.uniform(size=500) < 1 / (1 + np.exp(-risco[p]))).astype(int)
          return X, y, p
    `,
    casos: [
      { setup: 'X, y, pacientes = _gerar(1)' },
      { setup: 'X, y, pacientes = _gerar(2)' },
      // Aqui as features dizem o risco, e nenhuma validação se engana.
      { setup: 'X, y, pacientes = _gerar(3)\ny = (X[:, 0] > 0).astype(int)' },
    ],
    tolerancia: 0.001,
    template: py`
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.model_selection import GroupKFold, KFold, cross_val_score

      # Valide por exames e por pacientes, e compare as duas médias
    `,
    dica: 'O cross_val_score repassa o argumento groups à divisão. Sem ele, o GroupKFold não sabe de quem é cada exame e dá erro.',
    solucao: py`
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.model_selection import GroupKFold, KFold, cross_val_score

      floresta = RandomForestClassifier(n_estimators=50, random_state=0)
      por_exames = cross_val_score(floresta, X, y, scoring='roc_auc',
                                   cv=KFold(5, shuffle=True, random_state=0)).mean()
      por_pacientes = cross_val_score(floresta, X, y, scoring='roc_auc',
                                      cv=GroupKFold(5), groups=pacientes).mean()
      print(f'{por_exames:.3f}')
      print(f'{por_pacientes:.3f}')
      print('otimista' if por_exames - por_pacientes > 0.05 else 'ok')
    `,
  },
];
