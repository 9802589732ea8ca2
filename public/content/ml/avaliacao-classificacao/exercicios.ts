/*
 * These exercises take a learner from counting metrics by hand to choosing a fraud threshold, and
 * each one joins a statement, starter code, a hint, a reference solution and test cases. The
 * Python in them is only text at this point: nothing in this module runs it. Cases reach the
 * solution in two ways, which modo tells apart: stdin cases supply lines that the code reads with
 * input(), while variaveis cases supply Python assignments whose names the code uses directly. In
 * the second kind, the exercise-level setup defines what those assignments or the solution rely
 * on, such as _gerar or the math import, so it has to run first. Three examples live in constants
 * because the statement and the case list both use them.
 */
import type { Exercicio } from '../../../src/tipos';
import { exemplo, html, py } from '../../texto';

/**
 * The order is VP FP VN FN, the one the solution of aval-01 unpacks. With 40 10 45 5, accuracy is
 * 85/100 = 0.85, precision 40/50 = 0.80, recall 40/45 = 0.89, and F1 is 2 × 0.80 × 0.889 / 1.689 =
 * 0.84. The object is both the example in the statement and the first test case, so an edit here
 * changes the two together. If the input changes, the four expected lines must be worked out
 * again, in the order accuracy, precision, recall, F1 and with two decimals. The trailing newline
 * matches what the last print leaves.
 */
const fraude = { stdin: '40 10 45 5\n', esperado: '0.85\n0.80\n0.89\n0.84\n' };
/**
 * The first input line is TPR FPR and the second lists prevalences; each prevalence yields one
 * output line. For 0.5, VP = 0.9 × 0.5 = 0.45 and FP = 0.05 × 0.5 = 0.025, so precision is 0.45 /
 * 0.475 = 0.947 and there are 0.06 false alarms per hit. For 0.03, VP = 0.027 and FP = 0.0485,
 * which gives 0.358 and 1.80. The model is the same in both lines; only the share of defects
 * differs. The solution of aval-06 divides by VP directly, so its cases need a TPR and prevalences
 * above zero.
 */
const duasFabricas = { stdin: '0.9 0.05\n0.5 0.03\n', esperado: '0.947 0.06\n0.358 1.80\n' };
/**
 * Here the order is VP FP FN VN, with the last two swapped compared with aval-01, so an input
 * cannot be copied between the two exercises unchanged. With 90 10 0 0 everything is predicted
 * positive: accuracy is 0.900, precision 0.9 and recall 1, so F1 is 1.8 / 1.9 = 0.947. TPR is 1
 * and TNR is 0 / 10 = 0, hence a balanced accuracy of 0.500. VN + FN is 0, which makes the root in
 * the MCC zero, and dividir then returns 0 instead of failing.
 */
const tudoPositivo = { stdin: '90 10 0 0\n', esperado: '0.900\n0.947\n0.500\n0.000\n' };

/**
 * Cases within an exercise differ in the edge they reach. In aval-01, 0 0 10 0 zeroes three
 * denominators yet keeps accuracy at 1.00. In aval-03, a stratified quarter of 20 positives and
 * 380 negatives holds 5 and 95, so the dummy model scores 0.95 with recall 0.00. In aval-05 the
 * second case has a tie at 0.6, worth half a pair; probabilities must stay strictly between 0 and
 * 1 there, because math.log(0) raises an error. A numeric tolerancia appears in aval-04, aval-06
 * and aval-07, and the other exercises set null.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'aval-01',
    titulo: 'As 4 métricas na mão',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem uma linha com quatro inteiros, nesta ordem: <code>VP FP VN FN</code>. Imprima a acurácia, a precisão, o
        recall e o F1, um por linha, com 2 casas decimais.
      </p>
      <p>Uma métrica com denominador zero vale 0. Isso inclui o F1, quando a precisão e o recall são 0.</p>
      ${exemplo(fraude)}
    `,
    setup: '',
    casos: [
      fraude,
      { stdin: '12 30 150 8\n' },
      { stdin: '0 0 10 0\n', esperado: '1.00\n0.00\n0.00\n0.00\n' },
    ],
    tolerancia: null,
    template: py`
      vp, fp, vn, fn = map(int, input().split())

      # Calcule e imprima as quatro métricas
    `,
    dica: 'Escreva uma função dividir(a, b) que devolve 0 quando b é 0, e use-a em todas as divisões, também na do F1.',
    solucao: py`
      vp, fp, vn, fn = map(int, input().split())

      def dividir(a, b):
          return a / b if b else 0

      acuracia = dividir(vp + vn, vp + fp + vn + fn)
      precisao = dividir(vp, vp + fp)
      recall = dividir(vp, vp + fn)
      f1 = dividir(2 * precisao * recall, precisao + recall)
      for metrica in (acuracia, precisao, recall, f1):
          print(f'{metrica:.2f}')
    `,
  },
  {
    id: 'aval-02',
    titulo: 'Lendo a confusion_matrix',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem as listas <code>y_true</code>, com as classes reais, e <code>y_pred</code>, com as previstas. Imprima duas
        linhas:
      </p>
      <ol>
        <li>as quatro contagens da <code>confusion_matrix</code>, na ordem <code>tn fp fn tp</code>, separadas por um espaço;</li>
        <li>o F1, com 2 casas decimais.</li>
      </ol>
    `,
    setup: '',
    casos: [
      { setup: 'y_true = [1, 0, 1, 1, 0, 0, 1, 0, 1, 0]\ny_pred = [1, 0, 0, 1, 0, 1, 1, 0, 1, 0]' },
      {
        setup: 'y_true = [0, 0, 0, 0, 1, 1, 0, 1, 0, 0, 1, 0]\ny_pred = [0, 1, 0, 0, 1, 0, 0, 0, 0, 1, 1, 0]',
      },
      // Só aqui os dois tipos de erro têm contagens diferentes.
      { setup: 'y_true = [1, 1, 1, 0, 0, 0, 1, 0]\ny_pred = [0, 0, 1, 1, 0, 0, 1, 0]' },
    ],
    tolerancia: null,
    template: py`
      from sklearn.metrics import confusion_matrix, f1_score

      matriz = confusion_matrix(y_true, y_pred)
      print(matriz)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'matriz.ravel() põe as quatro contagens numa fila só. Desempacote-a em quatro nomes e imprima os quatro num print.',
    solucao: py`
      from sklearn.metrics import confusion_matrix, f1_score

      tn, fp, fn, tp = confusion_matrix(y_true, y_pred).ravel()
      print(tn, fp, fn, tp)
      print(f'{f1_score(y_true, y_pred):.2f}')
    `,
  },
  {
    id: 'aval-03',
    titulo: 'A armadilha da acurácia',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existe o DataFrame <code>df</code>, com as features <code>x1</code> e <code>x2</code> e o alvo <code>y</code>, em que
        poucas linhas são positivas. Quanto acerta um modelo que não aprende nada?
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code>.</li>
        <li>Treine <code>DummyClassifier(strategy='most_frequent')</code>, que sempre responde a classe mais comum.</li>
        <li>Imprima a acurácia e o recall no teste, um por linha, com 2 casas decimais.</li>
      </ol>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(n_pos, n_neg):
          r = np.random.default_rng(n_pos)
          y = np.array([1] * n_pos + [0] * n_neg)
          x1 = r.normal(y, 1.0)
          x2 = r.normal(size=len(y))
          return pd.DataFrame({'x1': x1, 'x2': x2, 'y': y})
    `,
    casos: [{ setup: 'df = _gerar(20, 380)' }, { setup: 'df = _gerar(40, 360)' }],
    tolerancia: null,
    template: py`
      from sklearn.dummy import DummyClassifier
      from sklearn.metrics import accuracy_score, recall_score
      from sklearn.model_selection import train_test_split

      print(df['y'].value_counts())  # só para ver os dados: apague antes de enviar
    `,
    dica: "As features são df[['x1', 'x2']], e o alvo, df['y']. accuracy_score e recall_score recebem primeiro a verdade do teste, depois as previsões.",
    solucao: py`
      from sklearn.dummy import DummyClassifier
      from sklearn.metrics import accuracy_score, recall_score
      from sklearn.model_selection import train_test_split

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          df[['x1', 'x2']], df['y'], test_size=0.25, random_state=42, stratify=df['y'])
      previsto = DummyClassifier(strategy='most_frequent').fit(X_treino, y_treino).predict(X_teste)
      print(f'{accuracy_score(y_teste, previsto):.2f}')
      print(f'{recall_score(y_teste, previsto):.2f}')
    `,
  },
  {
    id: 'aval-04',
    titulo: 'Escolhendo o limiar antifraude',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um emissor de cartões bloqueia as transações suspeitas. Cada bloqueio errado vira uma ligação
        de um cliente irritado, e o atendimento exige que pelo menos 80% dos bloqueios sejam fraudes. Dentro dessa regra, pegue
        o máximo de fraudes.
      </p>
      <p>
        Já existe <code>df</code>, com as colunas <code>valor</code>, <code>hora</code>, <code>distancia_casa</code>,
        <code>compras_24h</code> e <code>fraude</code>.
      </p>
      <ol>
        <li>
          Separe as quatro features, nesta ordem, e o alvo com
          <code>train_test_split(X, y, test_size=0.3, random_state=42, stratify=y)</code>.
        </li>
        <li>
          Treine um <code>Pipeline</code> com <code>StandardScaler()</code> (etapa <code>scaler</code>) e
          <code>LogisticRegression(max_iter=1000)</code> (etapa <code>clf</code>).
        </li>
        <li>
          Teste os limiares 0,1, 0,2, …, 0,9 (<code>i / 10</code>), do menor para o maior. A previsão é fraude quando a
          probabilidade é maior ou igual ao limiar.
        </li>
        <li>
          No primeiro limiar com precisão de pelo menos 0,80 no teste, imprima o limiar, com 1 casa decimal, e na linha
          seguinte o recall, com 2. Se nenhum chegar lá, não imprima nada.
        </li>
      </ol>
      <p>Num projeto de verdade, o limiar se escolhe na validação, e o teste fica para o fim. Aqui uma parte só basta.</p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 1500
          fraude = r.uniform(size=n) < 0.08
          valor = np.where(fraude, r.lognormal(5.7, 0.8, n), r.lognormal(4.8, 0.8, n)).round(2)
          hora = np.where(fraude, r.integers(0, 8, n), r.integers(7, 23, n))
          hora = np.where(r.uniform(size=n) < 0.45, r.integers(0, 24, n), hora)
          distancia = r.exponential(np.where(fraude, 90, 20)).round(1)
          compras = r.poisson(np.where(fraude, 3.5, 2))
          return pd.DataFrame({'valor': valor, 'hora': hora, 'distancia_casa': distancia,
                               'compras_24h': compras, 'fraude': fraude.astype(int)})
    `,
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.01,
    template: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import precision_score, recall_score
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import StandardScaler

      # df já existe. Imprima só o que o enunciado pede.
    `,
    dica: 'Percorra os limiares para cima e pare, com break, no primeiro que cumpre a regra. Como subir o limiar só diminui o recall, o primeiro é o que pega mais fraudes.',
    solucao: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import precision_score, recall_score
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import StandardScaler

      X = df[['valor', 'hora', 'distancia_casa', 'compras_24h']]
      y = df['fraude']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.3, random_state=42, stratify=y)
      modelo = Pipeline([('scaler', StandardScaler()), ('clf', LogisticRegression(max_iter=1000))])
      prob = modelo.fit(X_treino, y_treino).predict_proba(X_teste)[:, 1]

      for i in range(1, 10):
          previsto = (prob >= i / 10).astype(int)
          if precision_score(y_teste, previsto, zero_division=0) >= 0.80:
              print(f'{i / 10:.1f}')
              print(f'{recall_score(y_teste, previsto):.2f}')
              break
    `,
  },
  {
    id: 'aval-05',
    titulo: 'AUC por pares e log loss na mão',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem as listas <code>real</code>, com 0 ou 1 para cada cliente, e <code>prob</code>, com a probabilidade que o
        modelo deu ao 1. Sem scikit-learn, imprima quatro linhas:
      </p>
      <ol>
        <li>
          <code>pares: certos/total</code>. Compare cada positivo com cada negativo: o par vale 1 se o positivo tem a
          probabilidade maior, 0,5 no empate e 0 se tem a menor. Os certos saem com 1 casa decimal, e o total, inteiro;
        </li>
        <li><code>AUC = </code> e os certos divididos pelo total, com 3 casas;</li>
        <li>
          <code>log loss = </code> e a média de −ln da probabilidade dada à classe que aconteceu, com 4 casas;
        </li>
        <li><code>melhor que o chute</code>, se o log loss é menor que ln 2, ou <code>pior que o chute</code>.</li>
      </ol>
      <p>Com os seis clientes do exemplo resolvido, a saída é:</p>
      <pre><code>pares: 8.0/9
AUC = 0.889
log loss = 0.4629
melhor que o chute</code></pre>
    `,
    setup: 'import math',
    casos: [
      {
        setup: 'real = [1, 1, 0, 1, 0, 0]\nprob = [0.9, 0.8, 0.7, 0.6, 0.4, 0.2]',
        esperado: 'pares: 8.0/9\nAUC = 0.889\nlog loss = 0.4629\nmelhor que o chute\n',
      },
      { setup: 'real = [1, 0, 1, 0, 1]\nprob = [0.6, 0.6, 0.3, 0.2, 0.95]' },
      { setup: 'real = [0, 0, 1, 1]\nprob = [0.9, 0.8, 0.3, 0.1]' },
    ],
    tolerancia: null,
    template: py`
      for r, p in zip(real, prob):
          print(r, p)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Separe as probabilidades dos positivos e as dos negativos, e compare todas com todas em dois for. No log loss, a probabilidade da classe certa é p para um 1 e 1 − p para um 0.',
    solucao: py`
      positivos = [p for r, p in zip(real, prob) if r == 1]
      negativos = [p for r, p in zip(real, prob) if r == 0]
      certos = sum(1 if p > n else 0.5 if p == n else 0 for p in positivos for n in negativos)
      total = len(positivos) * len(negativos)
      log_loss = sum(-math.log(p if r == 1 else 1 - p) for r, p in zip(real, prob)) / len(real)
      print(f'pares: {certos:.1f}/{total}')
      print(f'AUC = {certos / total:.3f}')
      print(f'log loss = {log_loss:.4f}')
      print('melhor que o chute' if log_loss < math.log(2) else 'pior que o chute')
    `,
  },
  {
    id: 'aval-06',
    titulo: 'A mesma precisão em outra fábrica',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um modelo foi medido numa fábrica e vai para outras, onde os defeitos são mais raros. A primeira linha da entrada traz
        <code>TPR FPR</code>. A segunda traz as prevalências das fábricas, separadas por espaços.
      </p>
      <p>
        Para cada prevalência π, na ordem da entrada, imprima uma linha com a precisão, com 3 casas decimais, e os alarmes
        falsos por acerto (FP ÷ VP), com 2. Como frações do total de peças, VP = TPR × π e FP = FPR × (1 − π).
      </p>
      ${exemplo(duasFabricas)}
    `,
    setup: '',
    casos: [
      duasFabricas,
      { stdin: '0.694 0.158\n0.5 0.1 0.01\n' },
      { stdin: '0.99 0.001\n0.001 0.01 0.2\n' },
    ],
    tolerancia: 0.001,
    template: py`
      tpr, fpr = map(float, input().split())
      prevalencias = [float(v) for v in input().split()]

      # Imprima uma linha por prevalência
    `,
    dica: 'Calcule vp e fp para cada π. A precisão é vp / (vp + fp), e a segunda coluna é fp / vp.',
    solucao: py`
      tpr, fpr = map(float, input().split())
      prevalencias = [float(v) for v in input().split()]

      for pi in prevalencias:
          vp = tpr * pi
          fp = fpr * (1 - pi)
          print(f'{vp / (vp + fp):.3f} {fp / vp:.2f}')
    `,
  },
  {
    id: 'aval-07',
    titulo: 'Quando o F1 elogia um modelo inútil',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem uma linha com quatro inteiros. Repare na ordem: <code>VP FP FN VN</code>. Imprima, um por linha e com 3
        casas decimais:
      </p>
      <ol>
        <li>a acurácia;</li>
        <li>o F1;</li>
        <li>a acurácia balanceada, (TPR + TNR) / 2, com TNR = VN / (VN + FP);</li>
        <li>o MCC:</li>
      </ol>
      <div class="formula">MCC = (VP × VN − FP × FN) /<br>√((VP + FP) × (VP + FN) ×<br>(VN + FP) × (VN + FN))</div>
      <p>
        Toda fração com denominador zero vale 0, também o TPR e o TNR: sem nenhum negativo, a acurácia balanceada é TPR / 2.
        No exemplo, o modelo responde "positivo" para tudo.
      </p>
      ${exemplo(tudoPositivo)}
    `,
    setup: '',
    casos: [
      tudoPositivo,
      { stdin: '40 10 5 45\n' },
      { stdin: '85 2 5 8\n' },
      { stdin: '3 1 7 989\n' },
      { stdin: '9 0 1 0\n' },
      { stdin: '0 0 10 90\n' },
      { stdin: '0 3 0 97\n' },
    ],
    tolerancia: 0.001,
    template: py`
      import math

      vp, fp, fn, vn = map(int, input().split())

      # Calcule e imprima as quatro métricas
    `,
    dica: 'TPR = VP / (VP + FN) e TNR = VN / (VN + FP). Proteja as divisões: sem nenhum negativo, VN + FP é 0, e o TNR vale 0.',
    solucao: py`
      import math

      vp, fp, fn, vn = map(int, input().split())

      def dividir(a, b):
          return a / b if b else 0

      precisao = dividir(vp, vp + fp)
      tpr = dividir(vp, vp + fn)
      tnr = dividir(vn, vn + fp)
      f1 = dividir(2 * precisao * tpr, precisao + tpr)
      raiz = math.sqrt((vp + fp) * (vp + fn) * (vn + fp) * (vn + fn))
      mcc = dividir(vp * vn - fp * fn, raiz)
      for metrica in ((vp + vn) / (vp + fp + fn + vn), f1, (tpr + tnr) / 2, mcc):
          print(f'{metrica:.3f}')
    `,
  },
];
