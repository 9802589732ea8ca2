/*
 * Defines three Python warm-up exercises on classification metrics and passes them to
 * montarAquecimentos, exporting what it returns. In each one the setup code creates the lists that
 * the template, the solution and the checks all read, so renaming a variable there means changing
 * it in the others and in the statement. The checks call the learner's functions by the exact
 * names given in the statement and compare them with scikit-learn or with a reference written in
 * the check. Each check is a lambda, so the learner's code runs when the check is evaluated, not
 * while its arguments are being built.
 */
import { html, py } from '../../texto';
import { montarAquecimentos } from '../projetos/montar';

/**
 * In the first exercise the positives 0.9, 0.8, 0.6 beat the negatives 0.7, 0.4, 0.2 in 8 of 9
 * pairs, about 0.889; its random case is rounded to two decimals, which makes ties likely. In the
 * second, clamping keeps log away from 0, and the confident 0.96 on a class 0 case alone costs −ln
 * 0.04 ≈ 3.22. In the third, recall can only grow as the threshold falls, so the first value
 * reached in descending order is the largest valid one; the lowest gives recall 1, provided there
 * is at least one positive.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'avl-01',
    titulo: 'A AUC contando pares',
    enunciado: html`
      <p>
        Escreva <strong><code>auc(real, prob)</code></strong> sem scikit-learn. Compare cada positivo com cada negativo: o par
        vale 1 se o positivo tem a probabilidade maior, 0,5 no empate e 0 se tem a menor.
      </p>
      <div class="formula">AUC = pares certos ÷<br>(positivos × negativos)</div>
      <p>
        Já existem as listas <code>real</code> e <code>prob</code>, dos seis clientes do exemplo resolvido. Compare o seu
        resultado com o de <code>roc_auc_score(real, prob)</code>.
      </p>
    `,
    setup: py`
      real = [1, 1, 0, 1, 0, 0]
      prob = [0.9, 0.8, 0.7, 0.6, 0.4, 0.2]
    `,
    template: py`
      def auc(real, prob):
          # Devolva a fração dos pares em ordem certa
          pass

      print(auc(real, prob))
    `,
    dica: 'Faça duas listas, com as probabilidades dos positivos e as dos negativos. Some 1, 0,5 ou 0 para cada par e divida pelo número de pares.',
    solucao: py`
      def auc(real, prob):
          positivos = [p for r, p in zip(real, prob) if r == 1]
          negativos = [p for r, p in zip(real, prob) if r == 0]
          certos = sum(1 if p > n else 0.5 if p == n else 0 for p in positivos for n in negativos)
          return certos / (len(positivos) * len(negativos))

      print(auc(real, prob))
    `,
    verificacao: py`
      import numpy as _np
      from sklearn.metrics import roc_auc_score as _auc
      _r = _np.random.default_rng(6)
      _y = (_r.uniform(size=200) < 0.3).astype(int)
      _p = _np.clip(_y * 0.3 + _r.uniform(size=200) * 0.7, 0, 1).round(2)
      _casos = [([1, 1, 0, 1, 0, 0], [0.9, 0.8, 0.7, 0.6, 0.4, 0.2]),
                ([1, 0, 1, 0], [0.5, 0.5, 0.9, 0.1]), (_y.tolist(), _p.tolist())]
      _checar('a AUC bate com o roc_auc_score, inclusive com empates',
              lambda: all(abs(auc(y, p) - _auc(y, p)) < 1e-12 for y, p in _casos))
      _checar('modelo perfeito dá 1 e invertido dá 0',
              lambda: auc([1, 1, 0, 0], [0.9, 0.8, 0.2, 0.1]) == 1 and auc([1, 1, 0, 0], [0.1, 0.2, 0.8, 0.9]) == 0)
    `,
  },
  {
    id: 'avl-02',
    titulo: 'Log loss e o modelo metido',
    enunciado: html`
      <p>
        Dois modelos deram probabilidades aos mesmos oito casos. O <code>modelo_calmo</code> fica longe dos extremos. O
        <code>modelo_metido</code> quase sempre tem certeza, e uma vez tem certeza do errado. Os dois põem os casos na
        mesma ordem. A AUC é igual e não mostra o problema.
      </p>
      <p>
        Escreva <strong><code>log_loss(real, prob)</code></strong>: a média de −ln da probabilidade dada à classe que aconteceu.
        Antes, prenda cada probabilidade entre 1e-15 e 1 − 1e-15, para um erro só não dar infinito.
      </p>
      <p>Qual modelo tem o menor log loss? Que caso pesou mais?</p>
    `,
    setup: py`
      import math

      real = [1, 0, 1, 1, 0, 0, 1, 0]
      modelo_calmo = [0.7, 0.35, 0.6, 0.8, 0.3, 0.45, 0.4, 0.2]
      modelo_metido = [0.99, 0.3, 0.97, 0.999, 0.1, 0.96, 0.4, 0.01]
    `,
    template: py`
      def log_loss(real, prob):
          # Devolva o custo médio
          pass

      print('calmo', log_loss(real, modelo_calmo))
      print('metido', log_loss(real, modelo_metido))
    `,
    dica: 'Para prender p, use min(max(p, 1e-15), 1 - 1e-15). O custo é -math.log(p) quando aconteceu o 1 e -math.log(1 - p) quando aconteceu o 0.',
    solucao: py`
      def log_loss(real, prob):
          custo = 0
          for r, p in zip(real, prob):
              p = min(max(p, 1e-15), 1 - 1e-15)
              custo -= math.log(p if r == 1 else 1 - p)
          return custo / len(real)

      print('calmo', round(log_loss(real, modelo_calmo), 4))
      print('metido', round(log_loss(real, modelo_metido), 4))
    `,
    verificacao: py`
      import numpy as _np
      from sklearn.metrics import log_loss as _log_loss
      _r = _np.random.default_rng(13)
      _y = (_r.uniform(size=120) < 0.4).astype(int)
      _p = _np.clip(_r.uniform(size=120), 0.001, 0.999)
      _casos = [(real, modelo_calmo), (real, modelo_metido), (_y.tolist(), _p.tolist())]
      _checar('o log loss bate com o do scikit-learn',
              lambda: all(abs(log_loss(y, p) - _log_loss(y, p, labels=[0, 1])) < 1e-9 for y, p in _casos))
      _checar('chutar 0,5 dá ln 2', lambda: abs(log_loss([1, 0, 1], [0.5, 0.5, 0.5]) - _np.log(2)) < 1e-12)
      _checar('probabilidade 0 ou 1 não quebra a conta', lambda: _np.isfinite(log_loss([1, 0], [0.0, 1.0])))
      _checar('com estes dados, o modelo metido tem o maior log loss (um erro confiante custa caro)',
              lambda: log_loss(real, modelo_metido) > log_loss(real, modelo_calmo))
    `,
  },
  {
    id: 'avl-03',
    titulo: 'O limiar para um recall mínimo',
    enunciado: html`
      <p>
        Uma equipe antifraude precisa pegar pelo menos 90% das fraudes. Já existem as listas <code>real</code> e
        <code>prob</code>, de 400 transações. Crie:
      </p>
      <ul>
        <li>
          <strong><code>limiar_para_recall(real, prob, recall_min)</code></strong>: o maior limiar, entre os valores de
          <code>prob</code>, em que prever fraude para <code>prob ≥ limiar</code> dá um recall de pelo menos
          <code>recall_min</code>;
        </li>
        <li>
          <strong><code>precisao_no_limiar</code></strong>: a precisão com o limiar de <code>recall_min = 0.9</code>. É o preço
          de pegar 90% das fraudes.
        </li>
      </ul>
    `,
    setup: py`
      import numpy as np

      _r = np.random.default_rng(10)
      _y = (_r.uniform(size=400) < 0.1).astype(int)
      real = _y.tolist()
      prob = np.clip(_y * 0.35 + _r.uniform(size=400) * 0.65, 0, 1).round(3).tolist()
    `,
    template: py`
      def limiar_para_recall(real, prob, recall_min):
          # Devolva o maior limiar que chega ao recall mínimo
          pass

      print(limiar_para_recall(real, prob, 0.9))
    `,
    dica: 'Experimente os valores distintos de prob, do maior para o menor: sorted(set(prob), reverse=True). Devolva o primeiro que chega ao mínimo.',
    solucao: py`
      def limiar_para_recall(real, prob, recall_min):
          for limiar in sorted(set(prob), reverse=True):
              pegos = sum(r for r, p in zip(real, prob) if p >= limiar)
              if pegos / sum(real) >= recall_min:
                  return limiar

      limiar = limiar_para_recall(real, prob, 0.9)
      alertas = [r for r, p in zip(real, prob) if p >= limiar]
      precisao_no_limiar = sum(alertas) / len(alertas)
      print(f'limiar {limiar}: precisão {precisao_no_limiar:.3f}')
    `,
    verificacao: py`
      import numpy as _np
      from sklearn.metrics import precision_score as _precisao

      def _ref(y, p, minimo):
          y, p = _np.array(y), _np.array(p)
          for limiar in _np.unique(p)[::-1]:
              if y[p >= limiar].sum() / y.sum() >= minimo:
                  return limiar

      _g = _np.random.default_rng(55)
      _y2 = (_g.uniform(size=300) < 0.2).astype(int)
      _p2 = _np.clip(_y2 * 0.3 + _g.uniform(size=300) * 0.7, 0, 1).round(2)
      _checar('acha o maior limiar com recall ≥ 0,9',
              lambda: abs(limiar_para_recall(real, prob, 0.9) - _ref(real, prob, 0.9)) < 1e-12)
      _checar('funciona com outros dados e outros mínimos',
              lambda: all(abs(limiar_para_recall(_y2.tolist(), _p2.tolist(), m) - _ref(_y2, _p2, m)) < 1e-12
                          for m in (0.5, 0.8, 1.0)))
      _checar('precisao_no_limiar é a precisão nesse limiar',
              lambda: abs(precisao_no_limiar
                          - _precisao(real, _np.array(prob) >= _ref(real, prob, 0.9))) < 1e-3)
    `,
  },
]);
