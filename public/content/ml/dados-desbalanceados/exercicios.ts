/*
 * Defines the practice exercises of the lesson on imbalanced data, each one bundling its
 * statement, test cases, starting template, hint and Python solution. In 'stdin' exercises a case
 * supplies the text that the program reads; in 'variaveis' exercises it supplies Python code that
 * creates the variables the statement promises. For the generated datasets, the exercise's `setup`
 * defines `_gerar` and each case then calls it with its own seed, so the setup has to run before
 * the case. The three constants below serve both as the example shown in a statement and as that
 * exercise's first case, which keeps the two identical.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The input is total, positives, VP and FP. There are 10000 − 100 − 63 = 9837 true negatives, so
 * accuracy is (73 + 9837) / 10000 = 0.9910, against 9900 / 10000 = 0.9900 for the baseline.
 * Precision is 73 / 136 = 0.5368, recall is 73 / 100 and F1 is 146 / 236 = 0.6186. The counts
 * equal those of the 0.6 threshold in `porLimiar`, so the exercise matches the lesson's bank
 * example. No denominator is zero here; the case '2000 40 0 0' covers that rule, with no alerts
 * and therefore precision, recall and F1 all 0.
 */
const banco = { stdin: '10000 100 73 63\n', esperado: '0.9910\n0.9900\n0.5368\n0.7300\n0.6186\n' };
/**
 * The line break matters: the solution reads β with one `input()` and the probabilities with the
 * next. With β = 0.1, 0.5 becomes 0.05 / (0.05 − 0.5 + 1) = 0.05 / 0.55 = 0.0909, and 0.9 becomes
 * 0.09 / 0.19 = 0.4737. The formula multiplies the odds by β, so 0.9, with odds of 9, drops to
 * odds of 0.9. For β above 0 and probabilities from 0 to 1 the denominator stays positive; it
 * reaches zero when β is 0 and the probability is 1. The case with β = 1 checks that nothing
 * changes.
 */
const umDecimo = { stdin: '0.1\n0.5 0.9\n', esperado: '0.0909\n0.4737\n' };
/**
 * The order is n, n₁, cost of reviewing, cost of missing; swapping the last two would invert the
 * third answer. The weight is 20000 / 798 = 25.0627, its equivalent threshold 1 / 26.0627 =
 * 0.0384, and the threshold from the costs 10 / 300 = 0.0333. The last one is a plain ratio
 * because reviewing costs 10 even when the case is rare: flagging pays when p × 300 reaches 10. If
 * the cost applied to false alarms alone, it would be 10 / 310 = 0.0323.
 */
const loja = { stdin: '20000 399 10 300\n', esperado: '25.0627\n0.0384\n0.0333\n' };

/** O setup que define `_gerar(seed)`: um DataFrame com as features f0, f1… e, por último, o alvo. */
const gerador = (base: {
  /**
   * Rows generated before the split. The count has to leave enough rare cases on both sides, since
   * `stratify` raises an error when a class has fewer than two members. It also sets how coarse
   * recall is: in dd-04, 25% of 3000 rows gives 750 test rows with about 45 rare ones, so one case
   * moves recall by roughly 0.02, and the tolerance of 0.06 absorbs two or so.
   */
  linhas: number;
  /**
   * Number of feature columns, named f0 upwards and not counting the target. The statements spell
   * out the range by hand, f0 to f4 for 5 and f0 to f5 for 6, so they must follow this value. It
   * cannot be smaller than `informativas`, or scikit-learn rejects the call. The `{i}` in the
   * column names belongs to the Python f-string and has no dollar sign, so TypeScript leaves it
   * alone.
   */
  features: number;
  /**
   * Columns that carry signal. As `n_redundant` is 0, the others are pure noise: 5 features with 3
   * informative ones leave 2. `make_classification` shuffles columns by default, so f0 is not
   * necessarily informative. With its default of two clusters per class and two classes, it needs
   * 2 to the power of this number to be at least 4, so 1 would raise an error.
   */
  informativas: number;
  /**
   * Share of class 0 as a fraction, not a percentage. The `weights` list has this single entry,
   * and scikit-learn gives the remainder to class 1: 0.98 leaves 2%. The statements quote that
   * remainder as "cerca de 5%" or "cerca de 2%", so they have to agree with it. The final share
   * moves slightly once labels are redrawn.
   */
  comuns: number;
  /**
   * Fraction of rows whose label is drawn again at random, so about half of them end up in each
   * class. With 0.01 and 5% rare cases, the expected rare share is 0.99 × 0.05 + 0.005 = 5.45%.
   * This noise puts some rare labels among common points, which normally keeps a threshold from
   * separating the classes perfectly. The zero-cost case of dd-05 gets round it by shifting f0
   * according to the final labels.
   */
  trocados: number;
  /**
   * Name of the target column, added after the features and therefore last. It must be the name
   * that the exercise's template and solution drop from `X`, 'y' or 'fraude', or pandas raises a
   * KeyError. It goes between single quotes in the Python source without escaping, so it cannot
   * contain a quote. A name such as f0 would overwrite a feature.
   */
  alvo: string;
}) => py`
  import numpy as np
  import pandas as pd
  from sklearn.datasets import make_classification

  def _gerar(seed):
      X, y = make_classification(
          n_samples=${base.linhas}, n_features=${base.features}, n_informative=${base.informativas}, n_redundant=0,
          weights=[${base.comuns}], flip_y=${base.trocados}, class_sep=0.9, random_state=seed)
      df = pd.DataFrame(X, columns=[f'f{i}' for i in range(X.shape[1])])
      df['${base.alvo}'] = y
      return df
`;

/**
 * The solutions depend on a few details. In dd-03, a point's own distance becomes infinity so it
 * cannot choose itself, and `argmin` settles ties by lowest index: (5, 5) picks (0, 0) and, with λ
 * = 0.9, gives "0.50 0.50". In dd-04, `flatnonzero` yields positions, so rows are taken with
 * `iloc`; after the shuffled split, index labels no longer match positions. In dd-05, `<` and `>=`
 * place each probability on one side, and rounding puts exactly 0.5 in the grid, so the saving
 * cannot be negative.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dd-01',
    titulo: 'A acurácia que mente',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com quatro inteiros: o total de casos do teste, quantos são positivos (a classe rara), quantos
        positivos o modelo pegou (VP) e quantos alarmes falsos deu (FP).
      </p>
      <p>Imprima cinco números, um por linha, com 4 casas decimais:</p>
      <ol>
        <li>a acurácia do modelo;</li>
        <li>a acurácia do baseline que responde sempre "negativo";</li>
        <li>a precisão, VP / (VP + FP);</li>
        <li>o recall, VP / positivos;</li>
        <li>o F1, 2 × precisão × recall / (precisão + recall).</li>
      </ol>
      <p>Uma métrica cujo denominador é zero vale 0.</p>
      ${exemplo(banco)}
    `,
    setup: '',
    casos: [banco, { stdin: '2000 40 0 0\n' }, { stdin: '5000 250 200 300\n' }],
    tolerancia: null,
    template: py`
      total, pos, vp, fp = map(int, input().split())

      # Imprima a acurácia, o baseline, a precisão, o recall e o F1
    `,
    dica: 'FN = pos − vp e VN = total − pos − fp. A acurácia é (vp + VN) / total, e o baseline acerta todos os negativos: (total − pos) / total. Antes de dividir, veja se o denominador é zero.',
    solucao: py`
      total, pos, vp, fp = map(int, input().split())

      def dividir(a, b):
          return a / b if b else 0

      vn = total - pos - fp
      acuracia = dividir(vp + vn, total)
      baseline = dividir(total - pos, total)
      precisao = dividir(vp, vp + fp)
      recall = dividir(vp, pos)
      f1 = dividir(2 * precisao * recall, precisao + recall)
      for valor in [acuracia, baseline, precisao, recall, f1]:
          print(f'{valor:.4f}')
    `,
  },
  {
    id: 'dd-02',
    titulo: 'class_weight na prática',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as features <code>f0</code> a <code>f4</code> e o alvo <code>y</code>, com cerca de 5%
        de casos da classe 1.
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.25, stratify=y, random_state=42)</code>.</li>
        <li>
          Treine duas <code>LogisticRegression(max_iter=1000)</code>: uma sem pesos e outra com
          <code>class_weight='balanced'</code>.
        </li>
        <li>Preveja o teste com <code>predict</code>, que usa o limiar 0,5.</li>
      </ol>
      <p>
        Imprima quatro números da classe 1, um por linha, com 3 casas decimais: o recall sem pesos, o recall com pesos, a precisão
        sem pesos e a precisão com pesos. Se um modelo não der nenhum alerta, a precisão dele é 0. Com outros dados, sairia:
      </p>
      ${codigo('0.236\n0.782\n0.813\n0.174')}
      <p>Para pensar: o que os pesos fizeram com o recall? E quanto isso custou em precisão?</p>
    `,
    setup: gerador({ linhas: 4000, features: 5, informativas: 3, comuns: 0.95, trocados: 0.01, alvo: 'y' }),
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import precision_score, recall_score
      from sklearn.model_selection import train_test_split

      X = df.drop(columns='y')
      y = df['y']
    `,
    dica: 'Treine os dois modelos no mesmo treino e compare as previsões com o mesmo y de teste. recall_score e precision_score recebem primeiro os rótulos reais.',
    solucao: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import precision_score, recall_score
      from sklearn.model_selection import train_test_split

      X = df.drop(columns='y')
      y = df['y']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, stratify=y, random_state=42)

      previsoes = []
      for pesos in [None, 'balanced']:
          modelo = LogisticRegression(max_iter=1000, class_weight=pesos).fit(X_treino, y_treino)
          previsoes.append(modelo.predict(X_teste))

      for metrica in [recall_score, precision_score]:
          for previsto in previsoes:
              print(f'{metrica(y_teste, previsto, zero_division=0):.3f}')
    `,
  },
  {
    id: 'dd-03',
    titulo: 'SMOTE na mão',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X_min</code>, um array com m pontos da classe rara (m linhas e 2 colunas), e <code>lam</code>, uma lista
        com m valores de λ. Para cada ponto x, o de índice i, na ordem:
      </p>
      <ol>
        <li>
          Ache v, o mais próximo entre os <em>outros</em> pontos de <code>X_min</code>, pela distância euclidiana. No empate, fique
          com o de menor índice.
        </li>
        <li>Calcule o ponto sintético x + <code>lam[i]</code> × (v − x).</li>
      </ol>
      <p>Imprima um ponto sintético por linha: as duas coordenadas, com 2 casas decimais, separadas por um espaço.</p>
      <p>
        No primeiro caso, o vizinho mais próximo de (2; 3) é (3,5; 4,5), e λ = 0,4. A primeira linha da saída é:
      </p>
      ${codigo('2.60 3.60')}
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          X_min = np.array([[2, 3], [4, 7], [5, 2.5], [1.5, 6], [3.5, 4.5]], dtype=float)
          lam = [0.4, 0.5, 0.1, 0.9, 0.3]
        `,
      },
      {
        // (5, 5) fica à mesma distância de (0, 0) e de (10, 10): é o caso do empate.
        setup: py`
          X_min = np.array([[0, 0], [5, 5], [10, 10], [11, 9]], dtype=float)
          lam = [0.1, 0.9, 0.25, 0.75]
        `,
      },
    ],
    tolerancia: 0.01,
    template: py`
      # X_min e lam já existem
    `,
    dica: 'Calcule as distâncias de todos os pontos até o ponto i e troque a dele mesmo por np.inf. argmin devolve o índice do primeiro mínimo.',
    solucao: py`
      for i, x in enumerate(X_min):
          distancias = np.linalg.norm(X_min - x, axis=1)
          distancias[i] = np.inf
          vizinho = X_min[distancias.argmin()]
          novo = x + lam[i] * (vizinho - x)
          print(f'{novo[0]:.2f} {novo[1]:.2f}')
    `,
  },
  {
    id: 'dd-04',
    titulo: 'Oversampling só no treino',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as features <code>f0</code> a <code>f4</code> e o alvo <code>y</code>, em que a classe 1 é
        rara. Iguale as classes copiando linhas, sem tocar no teste:
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.25, stratify=y, random_state=0)</code>.</li>
        <li>
          O treino tem n₀ linhas da classe 0 e n₁ da classe 1. Com <code>rng = np.random.default_rng(0)</code> e uma só chamada de
          <code>rng.choice</code>, sorteie com reposição n₀ − n₁ posições entre as da classe 1 do treino.
        </li>
        <li>
          Acrescente as linhas sorteadas, com os seus rótulos, ao fim do treino. Ajuste nele uma
          <code>LogisticRegression(max_iter=1000)</code>.
        </li>
      </ol>
      <p>
        Imprima três linhas: quantos casos das classes 0 e 1 há no treino reamostrado, separados por um espaço; o mesmo para o
        teste; e o recall da classe 1 no teste, com 3 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('1410 1410\n470 30\n0.767')}
      <p>Para pensar: se as cópias fossem feitas antes de separar, o que o teste teria em comum com o treino?</p>
    `,
    setup: gerador({ linhas: 3000, features: 5, informativas: 3, comuns: 0.94, trocados: 0.01, alvo: 'y' }),
    casos: [{ setup: 'df = _gerar(4)' }, { setup: 'df = _gerar(5)' }],
    // Outra sequência de sorteios muda um pouco o recall; as contagens, inteiras, têm que ser as mesmas.
    tolerancia: 0.06,
    template: py`
      import numpy as np
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import recall_score
      from sklearn.model_selection import train_test_split

      X = df.drop(columns='y')
      y = df['y']
    `,
    dica: 'Depois de separar, np.flatnonzero(y_treino == 1) dá as posições da classe rara. Sorteie n₀ − n₁ delas com replace=True, junte-as às posições originais e pegue as linhas com iloc.',
    solucao: py`
      import numpy as np
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import recall_score
      from sklearn.model_selection import train_test_split

      X = df.drop(columns='y')
      y = df['y']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, stratify=y, random_state=0)

      rng = np.random.default_rng(0)
      raras = np.flatnonzero(y_treino == 1)
      copias = rng.choice(raras, (y_treino == 0).sum() - len(raras), replace=True)
      linhas = np.concatenate([np.arange(len(y_treino)), copias])
      X_novo, y_novo = X_treino.iloc[linhas], y_treino.iloc[linhas]

      modelo = LogisticRegression(max_iter=1000).fit(X_novo, y_novo)
      print((y_novo == 0).sum(), (y_novo == 1).sum())
      print((y_teste == 0).sum(), (y_teste == 1).sum())
      print(f'{recall_score(y_teste, modelo.predict(X_teste)):.3f}')
    `,
  },
  {
    id: 'dd-05',
    titulo: 'Fraude: o limiar que minimiza o custo',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma empresa de pagamentos retém transações suspeitas para revisão. Uma fraude que passa custa
        R$ 500, e um alarme falso, R$ 20. O time usa o limiar 0,5 e quer saber quanto deixa de economizar. O DataFrame
        <code>df</code> tem as features <code>f0</code> a <code>f5</code> e o alvo <code>fraude</code>, com cerca de 2% de fraudes.
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.3, stratify=y, random_state=1)</code>.</li>
        <li>
          Ajuste no treino <code>make_pipeline(StandardScaler(), LogisticRegression(class_weight='balanced', max_iter=1000))</code>.
        </li>
        <li>
          Para cada limiar de <code>np.round(np.arange(1, 20) * 0.05, 2)</code>, marque como fraude as transações do teste com
          probabilidade maior ou igual a ele e calcule o custo, 500 × FN + 20 × FP.
        </li>
      </ol>
      <p>
        Imprima quatro linhas: o limiar mais barato, com 2 casas decimais (no empate, o menor); o custo dele; o custo no limiar 0,5;
        e a economia, o custo em 0,5 menos o mais barato. Os três valores em reais são inteiros. Com outros dados, sairia:
      </p>
      ${codigo('0.65\n9240\n11860\n2620')}
      <p>
        Aqui, a parte separada faz o papel de validação. Como o limiar foi escolhido nela, a economia impressa é otimista: antes de
        prometê-la, meça-a em dados novos.
      </p>
    `,
    setup: gerador({
      linhas: 6000,
      features: 6,
      informativas: 4,
      comuns: 0.98,
      trocados: 0.005,
      alvo: 'fraude',
    }),
    casos: [
      { setup: 'df = _gerar(11)' },
      { setup: 'df = _gerar(12)' },
      // Com as classes bem separadas, todos os limiares custam zero, e vale o menor.
      { setup: "df = _gerar(11)\ndf['f0'] += 20 * df['fraude']" },
    ],
    tolerancia: null,
    template: py`
      import numpy as np
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      C_FN, C_FP = 500, 20
    `,
    dica: 'Pegue a coluna 1 de predict_proba. Em cada limiar, FN são as fraudes abaixo dele, e FP, as legítimas dele para cima. Guarde os custos numa lista: np.argmin devolve a posição do primeiro mínimo.',
    solucao: py`
      import numpy as np
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      C_FN, C_FP = 500, 20

      X = df.drop(columns='fraude')
      y = df['fraude']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.3, stratify=y, random_state=1)
      modelo = make_pipeline(StandardScaler(), LogisticRegression(class_weight='balanced', max_iter=1000))
      prob = modelo.fit(X_treino, y_treino).predict_proba(X_teste)[:, 1]

      def custo(limiar):
          fn = ((prob < limiar) & (y_teste == 1)).sum()
          fp = ((prob >= limiar) & (y_teste == 0)).sum()
          return C_FN * fn + C_FP * fp

      limiares = np.round(np.arange(1, 20) * 0.05, 2)
      melhor = limiares[np.argmin([custo(limiar) for limiar in limiares])]
      print(f'{melhor:.2f}')
      print(custo(melhor))
      print(custo(0.5))
      print(custo(0.5) - custo(melhor))
    `,
  },
  {
    id: 'dd-06',
    titulo: 'Desfazer o undersampling',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um modelo foi treinado com todos os casos raros e só uma fração β dos comuns. As probabilidades p<sub>s</sub> que ele dá
        são altas demais. Esta conta as leva de volta à proporção real:
      </p>
      <div class="formula">p = β × p<sub>s</sub> /<br>(β × p<sub>s</sub> − p<sub>s</sub> + 1)</div>
      <p>
        A primeira linha da entrada traz β. A segunda traz as probabilidades p<sub>s</sub>, separadas por espaço. Imprima cada
        probabilidade corrigida numa linha, na mesma ordem, com 4 casas decimais.
      </p>
      ${exemplo(umDecimo)}
    `,
    setup: '',
    casos: [umDecimo, { stdin: '0.02\n0.1 0.5 0.75 0.99\n' }, { stdin: '1\n0.3 0.6\n' }],
    tolerancia: 0.0001,
    template: py`
      beta = float(input())
      ps = [float(v) for v in input().split()]
    `,
    dica: 'Aplique beta * p / (beta * p - p + 1) a cada valor. Para conferir: com β = 1 nada foi jogado fora, e as probabilidades não mudam.',
    solucao: py`
      beta = float(input())
      ps = [float(v) for v in input().split()]

      for p in ps:
          print(f'{beta * p / (beta * p - p + 1):.4f}')
    `,
  },
  {
    id: 'dd-07',
    titulo: 'O corte que o peso esconde',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um colega calculou o peso que o <code>'balanced'</code> daria à classe rara, w = n / (2 × n₁), e treinou uma regressão
        logística com <code>class_weight={0: 1, 1: w}</code>. Ele usa o limiar 0,5 e acha que não escolheu limiar nenhum. Mostre
        qual ele escolheu, e qual os custos pediam.
      </p>
      <p>
        A entrada é uma linha com quatro números: o total de casos n, os casos raros n₁, o custo de revisar um caso marcado (seja
        ele raro ou não) e o custo de deixar passar um caso raro. Imprima três linhas, com 4 casas decimais:
      </p>
      <ol>
        <li>o peso w;</li>
        <li>o limiar do modelo sem pesos que equivale ao 0,5 do modelo do colega, 1 / (1 + w);</li>
        <li>o limiar que os custos pedem: o custo de revisar dividido pelo de deixar passar.</li>
      </ol>
      ${exemplo(loja)}
      <p>
        Para pensar: com <code>class_weight='balanced'</code>, o peso da classe comum também muda, e cai para cerca de meio. Por
        que o limiar equivalente passa a ser n₁ / n?
      </p>
    `,
    setup: '',
    casos: [loja, { stdin: '50000 500 20 500\n' }, { stdin: '10000 2000 5 15\n' }],
    tolerancia: 0.0001,
    template: py`
      n, n1, c_rev, c_perda = map(float, input().split())
    `,
    dica: 'São três contas: n / (2 * n1), 1 / (1 + w) e c_rev / c_perda. Repare que só a última usa os custos.',
    solucao: py`
      n, n1, c_rev, c_perda = map(float, input().split())

      w = n / (2 * n1)
      print(f'{w:.4f}')
      print(f'{1 / (1 + w):.4f}')
      print(f'{c_rev / c_perda:.4f}')
    `,
  },
];
