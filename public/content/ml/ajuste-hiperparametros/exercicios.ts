/*
 * Defines the practice exercises on hyperparameter search as data: a statement in HTML, Python
 * code to start from, a model solution and the inputs to run it on. In `stdin` mode a case carries
 * the text the program reads; in `variaveis` mode its `setup` creates the variables the program
 * expects, and a numeric tolerance goes with the decimal output. `partindoDe` puts the same
 * opening code in both the template and the solution, so variable names given to the student can't
 * drift from those the solution uses. Sample inputs shown in a statement are shared constants that
 * also serve as its first case.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Python prelude shared by the exercises that work on `df`. It only defines `_gerar`; the case's
 * own `setup`, such as `df = _gerar(1)`, calls it, so the prelude has to run first. Of the 8
 * columns, 4 are informative and 1 is a linear combination of those, which leaves 3 of pure noise,
 * and `flip_y` gives about 5% of the rows a random class, so a perfect score isn't to be expected.
 * The seed makes a case repeatable. Changing any argument changes the data, and therefore the
 * answers, of every exercise using it. The names `f0` to `f7` and `y` are quoted in the
 * statements.
 */
const GERAR = py`
  import numpy as np
  import pandas as pd
  from sklearn.datasets import make_classification

  def _gerar(seed, n=300):
      X, y = make_classification(
          n_samples=n, n_features=8, n_informative=4, n_redundant=1, flip_y=0.05,
          class_sep=1.0, n_clusters_per_class=2, random_state=seed)
      return pd.DataFrame(X, columns=[f'f{i}' for i in range(8)]).assign(y=y)
`;

/** O código inicial de um exercício, com o lembrete do que falta, e a solução que parte dele. */
const partindoDe = (inicio: string, lembrete: string, resto: string) => ({
  template: `${inicio}\n# ${lembrete}\n`,
  solucao: `${inicio}\n${resto}`,
});

/**
 * Sample and first case of `hp-01`. The grid has 3 × 4 × 2 = 24 combinations, and 5 folds make 120
 * fits; 20 draws over the same folds make 100. The shortest list has 2 values, while the random
 * search tries 20 of each hyperparameter. Those four results are typed by hand in the statement,
 * so editing this text means recomputing them. The first line may hold any number of counts, but
 * the second must hold exactly two integers, because the starting code unpacks it into two names.
 * The second case, `5 5 5` with 5 folds and 60 draws, gives 625, 300, 5 and 60.
 */
const tresBotoes = '3 4 2\n5 20\n';
/**
 * Sample and first case of `hp-02`. The highest score, 0.86, is at position 3 of 0 to 5, so the
 * answer is `1`, `3`, `interior`. The solution keeps the values as strings and converts only the
 * scores; turning the values into floats would print `1.0` instead of `1`. Both lines need the
 * same length, since a position found in one indexes the other. The remaining cases cover the two
 * edges: 0.83 in the last position, and a tie at 0.80 in positions 0 and 1, where `index` returns
 * the first. That is also the smallest value only because the input is ascending.
 */
const seisValores = '0.001 0.01 0.1 1 10 100\n0.71 0.78 0.85 0.86 0.84 0.80\n';
/**
 * Sample and first case of `hp-06`, with the answer beside its input. The best score is 0.80, so
 * the band starts at 0.79: `b` at 0.795 gets in and, with complexity 2 against 6, beats `a`, while
 * `c` is simpler still but stays out at 0.75. The other cases each press on one rule. With 0.008
 * the band starts at 0.699 and `prof2` wins both places. In the third, `x` precedes `v` on a tie,
 * and `z` beats `y` by score and `u` by order. In the last, 0.875 − 0.125 is exactly 0.750 in
 * binary, so `media` tests the inclusive limit.
 */
const tresConfiguracoes = { stdin: '0.01\na 6 0.80\nb 2 0.795\nc 1 0.75\n', esperado: 'a\nb\n' };

/**
 * Several solutions depend on details that are easy to undo. The scaler sits inside the
 * `Pipeline`, so each fold fits it on its own training part and validation rows don't leak into
 * the scaling. In `hp-04` the search itself goes to `cross_val_score`: each of the 5 outer folds
 * repeats 9 × 3 = 27 fits plus a refit, 140 in all. In `hp-05` `Cs` must be drawn before `gammas`,
 * because both consume one generator. In `hp-07` the generator is likewise created once, outside
 * the loop, so results depend on the order of `KS`; with k = 1 there is no choice, and the
 * optimism stays near zero.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'hp-01',
    titulo: 'Quanto custa a busca',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Faça o orçamento antes de rodar. A primeira linha da entrada diz quantos valores a grade testa de cada
        hiperparâmetro. A segunda traz o número de folds e o de sorteios da busca aleatória, <code>n_iter</code>.
      </p>
      <p>Imprima quatro inteiros, um por linha, sem contar o treino final com a melhor combinação:</p>
      <ol>
        <li>quantos treinos a grade faz;</li>
        <li>quantos treinos a busca aleatória faz;</li>
        <li>quantos valores distintos a grade testa do hiperparâmetro que tem menos valores;</li>
        <li>
          quantos valores distintos de cada hiperparâmetro a busca aleatória testa, supondo que todo sorteio traz um valor
          novo.
        </li>
      </ol>
      ${exemplo({ stdin: tresBotoes, esperado: '120\n100\n2\n20\n' })}
    `,
    setup: '',
    casos: [{ stdin: tresBotoes }, { stdin: '5 5 5\n5 60\n' }, { stdin: '10 10\n3 25\n' }],
    tolerancia: null,
    dica: 'Comece um produto em 1 e multiplique por cada valor, ou use math.prod. Cada combinação é treinada uma vez por fold. O menor da lista é min(valores).',
    ...partindoDe(
      py`
        valores = [int(v) for v in input().split()]
        dobras, n_iter = map(int, input().split())  # dobras: o número de folds
      `,
      'Imprima os treinos da grade, os do sorteio e os valores distintos de cada um',
      py`
        combinacoes = 1
        for quantos in valores:
            combinacoes *= quantos

        print(combinacoes * dobras)
        print(n_iter * dobras)
        print(min(valores))
        print(n_iter)
      `,
    ),
  },
  {
    id: 'hp-02',
    titulo: 'O melhor valor está na borda?',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Quando o melhor valor é o primeiro ou o último da grade, o ótimo pode estar fora dela. A primeira linha da entrada
        traz os valores testados de um hiperparâmetro, em ordem crescente. A segunda traz a nota média de cada um na
        validação.
      </p>
      <p>Imprima, um por linha:</p>
      <ol>
        <li>o valor de maior nota, escrito exatamente como na entrada (no empate, o menor deles);</li>
        <li>a posição dele na lista, contada a partir de 0;</li>
        <li><code>borda</code>, se ele é o primeiro ou o último da lista, ou <code>interior</code>, se não é.</li>
      </ol>
      ${exemplo({ stdin: seisValores, esperado: '1\n3\ninterior\n' })}
    `,
    setup: '',
    casos: [
      { stdin: seisValores },
      { stdin: '1 3 5 7 9\n0.70 0.72 0.75 0.79 0.83\n' },
      { stdin: '0.1 1 10\n0.80 0.80 0.70\n' },
    ],
    tolerancia: null,
    dica: 'notas.index(max(notas)) dá a primeira posição do máximo, o que já resolve o empate. Compare essa posição com 0 e com len(notas) - 1.',
    ...partindoDe(
      py`
        valores = input().split()
        notas = [float(v) for v in input().split()]
      `,
      'Imprima o melhor valor, a posição dele e "borda" ou "interior"',
      py`
        posicao = notas.index(max(notas))
        print(valores[posicao])
        print(posicao)
        print('borda' if posicao in (0, len(notas) - 1) else 'interior')
      `,
    ),
  },
  {
    id: 'hp-03',
    titulo: 'GridSearchCV com Pipeline',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> traz as features <code>f0</code> a <code>f7</code> e o alvo <code>y</code>. Escolha o C
        de uma regressão logística sem tocar no teste:
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.25, stratify=y, random_state=0)</code>.</li>
        <li>
          Monte um <code>Pipeline</code> com as etapas <code>('scaler', StandardScaler())</code> e
          <code>('clf', LogisticRegression(max_iter=1000))</code>.
        </li>
        <li>
          Rode, só no treino, um <code>GridSearchCV</code> com a grade
          <code>{'clf__C': [0.001, 0.01, 0.1, 1, 10, 100]}</code> e
          <code>cv=StratifiedKFold(5, shuffle=True, random_state=0)</code>. A métrica é a padrão, a acurácia.
        </li>
      </ol>
      <p>
        Imprima, um por linha: o melhor C, como está na grade; a melhor nota da validação; a acurácia do melhor modelo no
        teste; e quantas combinações foram avaliadas. As duas notas têm 3 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('10\n0.812\n0.787\n6')}
    `,
    setup: GERAR,
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.001,
    dica: "GridSearchCV recebe o pipeline, a grade e o cv. Depois do fit, veja best_params_ e best_score_; busca.score(...) já usa o melhor modelo, treinado de novo em todo o treino. As combinações estão em cv_results_['params'].",
    ...partindoDe(
      py`
        from sklearn.linear_model import LogisticRegression
        from sklearn.model_selection import GridSearchCV, StratifiedKFold, train_test_split
        from sklearn.pipeline import Pipeline
        from sklearn.preprocessing import StandardScaler

        X = df.drop(columns='y')
        y = df['y']
      `,
      'Separe o teste, monte o pipeline e rode a busca',
      py`
        X_treino, X_teste, y_treino, y_teste = train_test_split(
            X, y, test_size=0.25, stratify=y, random_state=0)

        modelo = Pipeline([('scaler', StandardScaler()), ('clf', LogisticRegression(max_iter=1000))])
        grade = {'clf__C': [0.001, 0.01, 0.1, 1, 10, 100]}
        busca = GridSearchCV(modelo, grade, cv=StratifiedKFold(5, shuffle=True, random_state=0))
        busca.fit(X_treino, y_treino)

        print(busca.best_params_['clf__C'])
        print(f'{busca.best_score_:.3f}')
        print(f'{busca.score(X_teste, y_teste):.3f}')
        print(len(busca.cv_results_['params']))
      `,
    ),
  },
  {
    id: 'hp-04',
    titulo: 'O best_score_ é otimista',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Compare a nota que a busca anuncia com a que a validação aninhada mede. O DataFrame <code>df</code> traz as features
        <code>f0</code> a <code>f7</code> e o alvo <code>y</code>. Use todas as linhas, sem separar um teste.
      </p>
      <ol>
        <li>Monte <code>Pipeline([('scaler', StandardScaler()), ('svc', SVC())])</code>.</li>
        <li>
          Crie um <code>GridSearchCV</code> com a grade
          <code>{'svc__C': [0.1, 1, 10], 'svc__gamma': [0.01, 0.1, 1]}</code> e os folds internos
          <code>StratifiedKFold(3, shuffle=True, random_state=1)</code>. Rode-o em <code>X</code> e <code>y</code> e guarde
          o <code>best_score_</code>.
        </li>
        <li>
          Calcule a nota aninhada: a média do <code>cross_val_score</code> de uma busca igual a essa, com os folds externos
          <code>StratifiedKFold(5, shuffle=True, random_state=2)</code>.
        </li>
      </ol>
      <p>
        Imprima, um por linha e com 3 casas decimais, o <code>best_score_</code>, a nota aninhada e a diferença (o primeiro
        menos a segunda, antes de arredondar). Com outros dados, sairia:
      </p>
      ${codigo('0.842\n0.821\n0.021')}
      <p>A diferença costuma ser positiva, mas as duas notas têm ruído: numa base só, ela pode sair negativa.</p>
    `,
    setup: GERAR,
    casos: [{ setup: 'df = _gerar(5, 240)' }, { setup: 'df = _gerar(7)' }],
    tolerancia: 0.001,
    dica: 'Passe a própria busca, e não o best_estimator_, como o modelo de cross_val_score. Assim, cada fold externo refaz a busca inteira só com o seu treino.',
    ...partindoDe(
      py`
        from sklearn.model_selection import GridSearchCV, StratifiedKFold, cross_val_score
        from sklearn.pipeline import Pipeline
        from sklearn.preprocessing import StandardScaler
        from sklearn.svm import SVC

        X = df.drop(columns='y')
        y = df['y']
      `,
      'Compare o best_score_ com a nota aninhada',
      py`
        modelo = Pipeline([('scaler', StandardScaler()), ('svc', SVC())])
        grade = {'svc__C': [0.1, 1, 10], 'svc__gamma': [0.01, 0.1, 1]}
        interno = StratifiedKFold(3, shuffle=True, random_state=1)
        externo = StratifiedKFold(5, shuffle=True, random_state=2)

        melhor = GridSearchCV(modelo, grade, cv=interno).fit(X, y).best_score_
        aninhada = cross_val_score(GridSearchCV(modelo, grade, cv=interno), X, y, cv=externo).mean()
        print(f'{melhor:.3f}')
        print(f'{aninhada:.3f}')
        print(f'{melhor - aninhada:.3f}')
      `,
    ),
  },
  {
    id: 'hp-05',
    titulo: 'Churn: busca aleatória em escala log',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma operadora quer prever o cancelamento de clientes, o <em>churn</em>
        (<code>y</code> = 1). Ela tem poucas horas de computação e não pode varrer uma grade fina. O DataFrame
        <code>df</code> traz as features <code>f0</code> a <code>f7</code> e o alvo <code>y</code>.
      </p>
      <ol>
        <li>
          Separe com <code>train_test_split(X, y, test_size=0.25, stratify=y, random_state=0)</code> e monte
          <code>Pipeline([('scaler', StandardScaler()), ('svc', SVC())])</code>.
        </li>
        <li>
          Gere os candidatos em escala log, sem o scipy, com <code>rng = np.random.RandomState(0)</code> e nesta ordem:
          <code>Cs</code> é 10 elevado a 30 sorteios uniformes entre −2 e 3; <code>gammas</code> é 10 elevado a 30 sorteios
          uniformes entre −4 e 0. Não os ordene.
        </li>
        <li>
          Rode, só no treino, um <code>RandomizedSearchCV</code> com <code>{'svc__C': Cs, 'svc__gamma': gammas}</code>,
          <code>n_iter=12</code>, <code>cv=StratifiedKFold(3, shuffle=True, random_state=0)</code> e
          <code>random_state=0</code>.
        </li>
      </ol>
      <p>Imprima cinco linhas:</p>
      <ul>
        <li>o logaritmo na base 10 do melhor C e, na linha seguinte, o do melhor gamma, com 2 casas decimais;</li>
        <li>a melhor nota da validação e, na linha seguinte, a acurácia no teste, com 3 casas;</li>
        <li>
          quantos valores distintos de C a busca testou. Compare: uma grade 3 × 4 gasta os mesmos 12 treinos por fold e
          testa só 3.
        </li>
      </ul>
      <p>Com outros dados e sorteios, sairia:</p>
      ${codigo('1.37\n-2.05\n0.804\n0.778\n11')}
    `,
    setup: GERAR,
    casos: [{ setup: 'df = _gerar(5, 360)' }],
    tolerancia: 0.01,
    dica: "10 ** rng.uniform(-2, 3, 30) dá os Cs, e np.log10 desfaz a potência nos valores de best_params_. Os Cs distintos são set(busca.cv_results_['param_svc__C']). Depois do fit, busca.score(...) já usa o melhor modelo.",
    ...partindoDe(
      py`
        import numpy as np
        from sklearn.model_selection import RandomizedSearchCV, StratifiedKFold, train_test_split
        from sklearn.pipeline import Pipeline
        from sklearn.preprocessing import StandardScaler
        from sklearn.svm import SVC

        X = df.drop(columns='y')
        y = df['y']
      `,
      'Separe o teste, sorteie os candidatos e rode a busca',
      py`
        X_treino, X_teste, y_treino, y_teste = train_test_split(
            X, y, test_size=0.25, stratify=y, random_state=0)
        modelo = Pipeline([('scaler', StandardScaler()), ('svc', SVC())])

        rng = np.random.RandomState(0)
        Cs = 10 ** rng.uniform(-2, 3, 30)
        gammas = 10 ** rng.uniform(-4, 0, 30)
        busca = RandomizedSearchCV(
            modelo, {'svc__C': Cs, 'svc__gamma': gammas}, n_iter=12,
            cv=StratifiedKFold(3, shuffle=True, random_state=0), random_state=0)
        busca.fit(X_treino, y_treino)

        for nome in ('svc__C', 'svc__gamma'):
            print(f'{np.log10(busca.best_params_[nome]):.2f}')
        print(f'{busca.best_score_:.3f}')
        print(f'{busca.score(X_teste, y_teste):.3f}')
        print(len(set(busca.cv_results_['param_svc__C'])))
      `,
    ),
  },
  {
    id: 'hp-06',
    titulo: 'A regra de um desvio padrão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz o desvio padrão da validação, o ruído da régua. Cada linha seguinte, até o fim,
        traz uma configuração: <code>nome complexidade nota</code>. Quanto maior a complexidade, um inteiro, mais complexo o
        modelo. Linhas em branco não contam.
      </p>
      <p>Imprima dois nomes, um por linha:</p>
      <ol>
        <li>o da configuração de maior nota (no empate, a que vem primeiro);</li>
        <li>
          o da menos complexa entre as que têm nota maior ou igual à melhor nota menos o desvio. Se a complexidade empatar,
          vence a de maior nota e, depois, a que vem primeiro.
        </li>
      </ol>
      ${exemplo(tresConfiguracoes)}
    `,
    setup: '',
    casos: [
      tresConfiguracoes,
      { stdin: '0.008\nprof6 6 0.664\nprof4 4 0.678\nprof3 3 0.691\nprof2 2 0.707\n' },
      { stdin: '0.02\nx 12 0.90\ny 3 0.885\nz 3 0.889\n\nw 1 0.87\nv 8 0.90\nu 3 0.889\n' },
      { stdin: '0.125\ngrande 9 0.875\nmedia 4 0.750\npequena 1 0.700\n' },
    ],
    tolerancia: null,
    dica: 'Converta os campos em números. Ache a melhor com max, pela nota; filtre as que estão na faixa; e use min com a chave (complexidade, -nota). No empate, max e min ficam com a primeira.',
    ...partindoDe(
      py`
        import sys

        desvio = float(input())
        configs = [linha.split() for linha in sys.stdin if linha.strip()]
      `,
      'Imprima o nome da melhor e o da mais simples dentro da faixa',
      py`
        configs = [{'nome': nome, 'complexidade': int(c), 'nota': float(nota)} for nome, c, nota in configs]
        melhor = max(configs, key=lambda c: c['nota'])
        na_faixa = [c for c in configs if c['nota'] >= melhor['nota'] - desvio]
        simples = min(na_faixa, key=lambda c: (c['complexidade'], -c['nota']))
        print(melhor['nome'])
        print(simples['nome'])
      `,
    ),
  },
  {
    id: 'hp-07',
    titulo: 'Sorte de campeão',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma busca compara k configurações igualmente boas: a nota verdadeira de todas é 0,70. Mas a validação mede cada uma
        com um erro normal, de média 0 e desvio padrão 0,01, e a busca fica com a maior nota medida. Quanto a campeã parece
        melhor do que é?
      </p>
      <p>
        Para cada k da lista <code>KS</code>, que já existe, simule 2.000 buscas. Use um só gerador,
        <code>r = np.random.default_rng(0)</code>, na ordem de <code>KS</code>. Para cada k, sorteie os erros de uma vez,
        numa matriz de 2.000 linhas (uma por busca) e k colunas.
      </p>
      <p>
        Imprima uma linha para cada k, com o k e o otimismo médio, separados por um espaço. O otimismo médio é a média das
        notas das campeãs menos 0,70, com 4 casas decimais. Com <code>KS = [4, 30]</code>, sairia:
      </p>
      ${codigo('4 0.0104\n30 0.0205')}
    `,
    setup: 'import numpy as np\n',
    casos: [{ setup: 'KS = [1, 2, 5, 20, 100]' }, { setup: 'KS = [3, 10, 50]' }, { setup: 'KS = [49, 1]' }],
    tolerancia: 0.0005,
    dica: 'As notas medidas são 0.70 + r.normal(0, 0.01, (2000, k)), e .max(axis=1) dá a campeã de cada linha. Não recrie o gerador dentro do laço.',
    ...partindoDe(
      py`
        r = np.random.default_rng(0)
      `,
      'Para cada k de KS, imprima k e o otimismo médio',
      py`
        for k in KS:
            medidas = 0.70 + r.normal(0, 0.01, (2000, k))
            campeas = medidas.max(axis=1)
            print(k, f'{campeas.mean() - 0.70:.4f}')
      `,
    ),
  },
];
