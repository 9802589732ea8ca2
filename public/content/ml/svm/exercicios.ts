/*
 * Supplies a set of Python exercises on support vector machines as plain data, running from a
 * hand-computed decision function to scikit-learn models and a cost-based threshold. Each entry
 * ties an HTML statement to starter code, a hint, a reference solution and the cases that define
 * its input variables. The variable names are the link between these parts: a case assigns names
 * such as w, b or X, and the statement, template and solution use them without defining them. An
 * exercise's own setup has to run before that of a case, since some cases call the _gerar helper
 * or use imports it provides.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * Change data, statement and solution together: svm-01 and svm-05 print sample output computed
 * from their first case. In svm-05 the slacks 0, 0.5, 2 and 0 sum to 2.5, and half of ‖w‖² = 5
 * adds 2.5, giving 5.00. The svm-01 point (3, 0) gives exactly z = 0, so it tells >= from >. Here
 * tolerancia is null for pure arithmetic and 0.001 where scikit-learn fits a model. Fixed
 * random_state values keep splits repeatable. In svm-07, custo needs NumPy boolean predictions
 * because ~ must negate elementwise, and sorted candidates make argmin keep the lowest tied
 * threshold.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'svm-01',
    titulo: 'De que lado da fronteira?',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a lista <code>w</code>, o número <code>b</code> e <code>pontos</code>, uma lista de tuplas com tantas
        coordenadas quanto <code>w</code>. A fronteira é w·x + b = 0. Para cada ponto, calcule:
      </p>
      <ul>
        <li>a classe: 1 se w·x + b ≥ 0, e −1 se não;</li>
        <li>a distância até a fronteira: |w·x + b| ÷ ‖w‖.</li>
      </ul>
      <p>
        Imprima uma linha por ponto, na ordem: a classe, um espaço e a distância com 2 casas decimais. Com
        <code>w = [2, 1]</code>, <code>b = -6</code> e o ponto (3, 2), sai:
      </p>
      ${codigo('1 0.89')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          w = [2, 1]
          b = -6
          pontos = [(3, 2), (1, 2), (0, 0)]
        `,
      },
      {
        setup: py`
          w = [0.5, -1.5, 1]
          b = 0.25
          pontos = [(1, 1, 1), (2, 0, -3), (0, 0, 0)]
        `,
      },
      { setup: 'w = [2, 1]\nb = -6\npontos = [(3, 0)]' },
    ],
    tolerancia: null,
    template: py`
      for x in pontos:
          pass  # Calcule w·x + b e imprima a classe e a distância
    `,
    dica: 'O produto w·x é sum(wi * xi for wi, xi in zip(w, x)). A norma de w é a raiz quadrada da soma dos quadrados: ** 0.5.',
    solucao: py`
      norma = sum(wi ** 2 for wi in w) ** 0.5
      for x in pontos:
          z = sum(wi * xi for wi, xi in zip(w, x)) + b
          classe = 1 if z >= 0 else -1
          print(f'{classe} {abs(z) / norma:.2f}')
    `,
  },
  {
    id: 'svm-02',
    titulo: 'O efeito do C',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Em <code>X</code> e <code>y</code> há duas classes que se misturam um pouco. Separe os dados com
        <code>train_test_split(X, y, test_size=0.3, random_state=42)</code> e ajuste no treino
        <code>SVC(kernel='linear', C=0.01)</code> e <code>SVC(kernel='linear', C=100)</code>.
      </p>
      <p>
        Para cada modelo, nesta ordem, imprima em duas linhas o total de vetores de suporte e a acurácia no teste, com 3
        casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('97\n0.950\n24\n0.933')}
      <p>
        Com C baixo, a margem é larga e muitos pontos ficam dentro dela. Por isso há mais vetores de suporte.
      </p>
    `,
    setup: py`
      from sklearn.datasets import make_blobs

      def _gerar(seed):
          return make_blobs(n_samples=200, centers=[[0, 0], [2.5, 2.5]], cluster_std=1.2, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(1)' }, { setup: 'X, y = _gerar(2)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import train_test_split
      from sklearn.svm import SVC

      # Separe os dados, ajuste os dois modelos e imprima as quatro linhas
    `,
    dica: 'Faça um for C in [0.01, 100] com os dois print dentro. n_support_ traz um número por classe: some-os.',
    solucao: py`
      from sklearn.model_selection import train_test_split
      from sklearn.svm import SVC

      X_train, X_test, y_train, y_test = train_test_split(X, y, test_size=0.3, random_state=42)
      for C in [0.01, 100]:
          modelo = SVC(kernel='linear', C=C).fit(X_train, y_train)
          print(modelo.n_support_.sum())
          print(f'{modelo.score(X_test, y_test):.3f}')
    `,
  },
  {
    id: 'svm-03',
    titulo: 'Linear × RBF nas luas',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Em <code>X</code> e <code>y</code> há duas luas encaixadas uma na outra: nenhuma reta as separa bem. Quanto o kernel
        RBF ganha? Separe os dados com <code>train_test_split(X, y, test_size=0.3, random_state=42)</code> e ajuste no treino
        dois pipelines <code>make_pipeline(StandardScaler(), SVC(kernel=...))</code>: um com <code>'linear'</code>, outro com
        <code>'rbf'</code>.
      </p>
      <p>
        Imprima a acurácia no teste do linear e, na outra linha, a do RBF, com 3 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('0.811\n0.922')}
    `,
    setup: py`
      from sklearn.datasets import make_moons

      def _gerar(seed):
          return make_moons(n_samples=300, noise=0.25, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(3)' }, { setup: 'X, y = _gerar(4)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.svm import SVC

      # Separe os dados e compare os dois kernels
    `,
    dica: 'Um pipeline por kernel: fit com os dados de treino, score com os de teste. O StandardScaler vai junto sozinho.',
    solucao: py`
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.svm import SVC

      X_train, X_test, y_train, y_test = train_test_split(X, y, test_size=0.3, random_state=42)
      for kernel in ['linear', 'rbf']:
          modelo = make_pipeline(StandardScaler(), SVC(kernel=kernel))
          modelo.fit(X_train, y_train)
          print(f'{modelo.score(X_test, y_test):.3f}')
    `,
  },
  {
    id: 'svm-04',
    titulo: 'Apoio ao diagnóstico de câncer de mama',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um hospital universitário quer um modelo que apoie o diagnóstico de tumores de mama; quem
        decide é o médico. São 30 medidas tiradas de imagens de biópsia, e o erro mais grave é deixar passar um tumor maligno.
      </p>
      <p class="destaque">Nestes dados, 0 quer dizer maligno e 1, benigno.</p>
      <p>
        Já existem <code>X</code> e <code>y</code>. Separe-os com
        <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code>. No treino, ajuste um
        <code>GridSearchCV</code> com <code>cv=5</code> sobre
        <code>Pipeline([('scaler', StandardScaler()), ('svc', SVC())])</code>, com estes valores:
      </p>
      <ul>
        <li><code>svc__C</code>: 0.1, 1, 10 e 100;</li>
        <li><code>svc__gamma</code>: <code>'scale'</code>, 0.01 e 0.1.</li>
      </ul>
      <p>Imprima quatro linhas, os três últimos números com 3 casas decimais:</p>
      <ol>
        <li>
          os melhores parâmetros, no formato <code>C=... gamma=...</code>, com um C inteiro escrito sem o ponto:
          <code>10</code>, e não <code>10.0</code>;
        </li>
        <li>a melhor média da validação cruzada;</li>
        <li>a acurácia no teste;</li>
        <li>o recall da classe maligna no teste.</li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('C=1 gamma=scale\n0.962\n0.951\n0.925')}
    `,
    setup: py`
      from sklearn.datasets import load_breast_cancer

      X, y = load_breast_cancer(return_X_y=True)
    `,
    casos: [{ setup: '' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.metrics import recall_score
      from sklearn.model_selection import GridSearchCV, train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.svm import SVC

      # Separe os dados, faça a busca e imprima as quatro linhas
    `,
    dica: "Os melhores valores estão em busca.best_params_['svc__C'] e ['svc__gamma']. A própria busca prevê: busca.predict(X_test). No recall, pos_label=0 aponta a classe maligna.",
    solucao: py`
      from sklearn.metrics import recall_score
      from sklearn.model_selection import GridSearchCV, train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.svm import SVC

      X_train, X_test, y_train, y_test = train_test_split(
          X, y, test_size=0.25, random_state=42, stratify=y)
      pipeline = Pipeline([('scaler', StandardScaler()), ('svc', SVC())])
      grade = {'svc__C': [0.1, 1, 10, 100], 'svc__gamma': ['scale', 0.01, 0.1]}
      busca = GridSearchCV(pipeline, grade, cv=5).fit(X_train, y_train)

      melhor = busca.best_params_
      print(f"C={melhor['svc__C']} gamma={melhor['svc__gamma']}")
      print(f'{busca.best_score_:.3f}')
      print(f'{busca.score(X_test, y_test):.3f}')
      print(f'{recall_score(y_test, busca.predict(X_test), pos_label=0):.3f}')
    `,
  },
  {
    id: 'svm-05',
    titulo: 'Folga e custo da margem suave',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>w</code>, <code>b</code>, <code>C</code> e <code>dados</code>, uma lista de pares (x, y): x é uma
        tupla e y vale 1 ou −1. Calcule:
      </p>
      <ul>
        <li>a folga de cada par: ξ = máx(0, 1 − y·(w·x + b));</li>
        <li>o custo total: ½‖w‖² + C·Σξ.</li>
      </ul>
      <p>
        Imprima uma linha por par, com a folga, e uma última linha com o custo total, tudo com 2 casas decimais. Com
        <code>w = [2, 1]</code>, <code>b = -6</code>, <code>C = 1</code> e os pontos (3, 2) e (2, 2.5), com y = 1, e (2, 3) e
        (1, 2), com y = −1, sai:
      </p>
      ${codigo('0.00\n0.50\n2.00\n0.00\n5.00')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          w = [2, 1]
          b = -6
          C = 1
          dados = [((3, 2), 1), ((2, 2.5), 1), ((2, 3), -1), ((1, 2), -1)]
        `,
      },
      {
        setup: py`
          w = [0.5, -1, 2]
          b = 1
          C = 10
          dados = [((1, 1, 1), 1), ((0, 2, 0), 1), ((1, 0, 2), -1)]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      soma = 0
      for x, y in dados:
          pass  # Calcule a folga, imprima-a e some-a

      # Imprima o custo total
    `,
    dica: 'Primeiro f = w·x + b, com sum e zip. A folga é max(0, 1 - y * f). No fim, ½‖w‖² é metade da soma dos quadrados de w.',
    solucao: py`
      soma = 0
      for x, y in dados:
          f = sum(wi * xi for wi, xi in zip(w, x)) + b
          folga = max(0, 1 - y * f)
          soma += folga
          print(f'{folga:.2f}')

      total = 0.5 * sum(wi ** 2 for wi in w) + C * soma
      print(f'{total:.2f}')
    `,
  },
  {
    id: 'svm-06',
    titulo: 'Reconstruindo w pelos vetores de suporte',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Ajuste <code>SVC(kernel='linear', C=1)</code> em todas as linhas de <code>X</code> e <code>y</code>, sem separar
        treino e teste. Depois, sem usar <code>coef_</code> nem <code>decision_function</code>, calcule:
      </p>
      <ul>
        <li>
          w = Σ αᵢ·yᵢ·xᵢ. A primeira linha de <code>dual_coef_</code> já traz os αᵢ·yᵢ, e <code>support_vectors_</code>, os
          xᵢ;
        </li>
        <li>f(x) = w·x + b para a primeira linha de <code>X</code>, com b em <code>intercept_[0]</code>.</li>
      </ul>
      <p>
        Imprima a primeira componente de w, a segunda e f(x), uma por linha, com 3 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('1.204\n0.871\n-2.315')}
    `,
    setup: py`
      from sklearn.datasets import make_blobs

      def _gerar(seed):
          return make_blobs(n_samples=120, centers=[[0, 0], [3, 2]], cluster_std=1.0, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(5)' }, { setup: 'X, y = _gerar(6)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.svm import SVC

      # Ajuste o modelo, reconstrua w e calcule f(x) da primeira linha de X
    `,
    dica: 'O operador @ multiplica e soma: modelo.dual_coef_[0] @ modelo.support_vectors_ dá w. Com ele, w @ X[0] é o produto w·x.',
    solucao: py`
      from sklearn.svm import SVC

      modelo = SVC(kernel='linear', C=1).fit(X, y)
      w = modelo.dual_coef_[0] @ modelo.support_vectors_
      f = w @ X[0] + modelo.intercept_[0]
      print(f'{w[0]:.3f}')
      print(f'{w[1]:.3f}')
      print(f'{f:.3f}')
    `,
  },
  {
    id: 'svm-07',
    titulo: 'Bloqueio de pagamentos: limiar pelo custo',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma empresa de pagamentos quer bloquear transações suspeitas. Cerca de 5% são fraudes
        (classe 1). Deixar passar uma fraude custa <code>C_FN = 50</code>; bloquear um cliente honesto custa
        <code>C_FP = 5</code>. A partir de que escore vale a pena bloquear?
      </p>
      <ol>
        <li>
          Separe <code>X</code> e <code>y</code> com
          <code>train_test_split(X, y, test_size=0.4, stratify=y, random_state=0)</code>.
        </li>
        <li>
          Crie <code>modelo = make_pipeline(StandardScaler(), SVC())</code> e obtenha os escores do treino com
          <code>cross_val_predict(modelo, X_train, y_train, cv=5, method='decision_function')</code>. Assim, cada escore vem de
          um modelo que não viu aquela linha.
        </li>
        <li>
          Entre esses escores, em ordem crescente, ache o limiar t de menor custo no treino, com a regra "é fraude se escore ≥
          t". No empate, fica o primeiro.
        </li>
        <li>Ajuste <code>modelo</code> no treino inteiro e calcule o custo no teste com limiar 0 e com t.</li>
      </ol>
      <p>
        O custo é a média por transação: (50 × fraudes que passaram + 5 × clientes honestos bloqueados) ÷ total. Imprima t, o
        custo com limiar 0 e o custo com t, um por linha, com 3 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('-0.742\n1.950\n1.125')}
    `,
    setup: py`
      from sklearn.datasets import make_classification

      X, y = make_classification(n_samples=2000, n_features=10, n_informative=5, weights=[0.95],
                                 flip_y=0.01, class_sep=0.8, random_state=3)
    `,
    casos: [
      { setup: '' },
      {
        setup: py`
          X, y = make_classification(n_samples=400, n_features=10, n_informative=5, weights=[0.95],
                                     flip_y=0.01, class_sep=0.8, random_state=8)
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.model_selection import cross_val_predict, train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.svm import SVC

      C_FN = 50
      C_FP = 5

      # Ache o limiar no treino e compare os custos no teste
    `,
    dica: 'Escreva custo(real, previsto), que devolve a média, e chame-a para cada candidato de np.sort(escores). np.argmin dá a posição do menor custo, a primeira em caso de empate.',
    solucao: py`
      import numpy as np
      from sklearn.model_selection import cross_val_predict, train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.svm import SVC

      C_FN = 50
      C_FP = 5

      def custo(real, previsto):
          return np.mean(C_FN * ((real == 1) & ~previsto) + C_FP * ((real == 0) & previsto))

      X_train, X_test, y_train, y_test = train_test_split(
          X, y, test_size=0.4, stratify=y, random_state=0)
      modelo = make_pipeline(StandardScaler(), SVC())
      escores = cross_val_predict(modelo, X_train, y_train, cv=5, method='decision_function')
      candidatos = np.sort(escores)
      t = candidatos[np.argmin([custo(y_train, escores >= c) for c in candidatos])]

      escores_teste = modelo.fit(X_train, y_train).decision_function(X_test)
      print(f'{t:.3f}')
      print(f'{custo(y_test, escores_teste >= 0):.3f}')
      print(f'{custo(y_test, escores_teste >= t):.3f}')
    `,
  },
];
