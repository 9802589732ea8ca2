/*
 * Defines three Python warm-ups on tests for count tables: a chi-square from scratch, Fisher's
 * exact test and goodness of fit for dice. Each one pairs a statement with prepared data, a
 * starting template, a hint, a solution and a verification script, and montarAquecimentos receives
 * them as one list. The verification calls functions and variables by the names the statement asks
 * for, so those names must stay the same in the statement, solution and checks, and the script has
 * to run after the learner's code. Checks are passed as lambdas, which delays evaluation until
 * _checar calls them. The first two compare against SciPy, the third against p-value thresholds.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * In ttl-01, qui2 returns statistic, degrees, p, while SciPy returns statistic, p, degrees, hence
 * the crossed indexes. Its p is near 5e-14, so a tolerance like 1e-8 would accept zero; 1e-15 does
 * not. A table passes if one of three input types works. In ttl-02, the 1e-7 slack keeps equally
 * likely tables counted despite rounding. In ttl-03, both dice share one seeded generator, so
 * reordering the draws changes the data. minlength=7 keeps a zero for a missing 6: with 100 throws
 * and five faces at 20, χ² = 5 × 3.33² ÷ 16.67 + 16.67 = 20, well below p = 0.01.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'ttl-01',
    titulo: 'Qui-quadrado do zero',
    enunciado: html`
      <p>
        Escreva <strong><code>qui2(tabela)</code></strong>, que devolve três valores: a estatística sem correção, os graus de
        liberdade e o p-valor. Use só o numpy e <code>stats.chi2.sf(qui2, gl)</code>, que dá a área à direita. A tabela pode ter
        qualquer número de linhas e colunas.
      </p>
      <p>
        Compare com <code>stats.chi2_contingency(t, correction=False)</code>, em que <code>t</code> é uma tabela que já existe.
      </p>
    `,
    setup: py`
      import numpy as np
      from scipy import stats
      t = [[552, 140, 60], [151, 100, 34], [342, 59, 62]]
    `,
    template: py`
      def qui2(tabela):
          pass

      print(qui2(t))
      print(stats.chi2_contingency(t, correction=False)[:3])
    `,
    dica: 'Comece com O = np.array(tabela, dtype=float). np.outer dos totais das linhas e das colunas, dividido pelo total geral, dá todos os esperados de uma vez.',
    solucao: py`
      def qui2(tabela):
          O = np.array(tabela, dtype=float)
          E = np.outer(O.sum(axis=1), O.sum(axis=0)) / O.sum()
          estatistica = ((O - E) ** 2 / E).sum()
          gl = (O.shape[0] - 1) * (O.shape[1] - 1)
          return estatistica, gl, stats.chi2.sf(estatistica, gl)

      print(qui2(t))
      print(stats.chi2_contingency(t, correction=False)[:3])
    `,
    verificacao: py`
      import pandas as _pd

      _t = [[552, 140, 60], [151, 100, 34], [342, 59, 62]]
      _tabelas = [_t, [[30, 10], [15, 25]], [[519, 2529], [80, 1107]], [[5, 7, 9, 3], [8, 2, 6, 10]]]

      # Há quem escreva a função para listas, para um array ou para um DataFrame.
      def _algum_tipo(confere, tabela):
          ref = stats.chi2_contingency(tabela, correction=False)
          for tipo in [list, lambda tabela: np.array(tabela, dtype=float), _pd.DataFrame]:
              try:
                  if confere(qui2(tipo(tabela)), ref):
                      return True
              except Exception:
                  pass
          return False

      _checar('bate com o scipy em quatro tabelas',
              lambda: all(_algum_tipo(lambda r, ref: abs(r[0] - ref[0]) < 1e-8 and r[1] == ref[2], tabela)
                          for tabela in _tabelas))
      _checar('o p bate', lambda: _algum_tipo(lambda r, ref: abs(r[2] - ref[1]) < 1e-15, _t))
    `,
  },
  {
    id: 'ttl-02',
    titulo: 'Fisher pela hipergeométrica',
    enunciado: html`
      <p>
        Escreva <strong><code>fisher(a, b, c, d)</code></strong>, que devolve o p-valor do teste exato de Fisher da tabela [[a, b],
        [c, d]]. Com os totais fixos, a casa de cima à esquerda segue a distribuição hipergeométrica. A chance de ela valer x é
        <code>stats.hypergeom.pmf(x, n, c1, l1)</code>: n é o total, c1 = a + c e l1 = a + b.
      </p>
      <p>
        Some as chances das tabelas tão prováveis quanto a observada, ou menos. Dê uma folga ao arredondamento: conte as que não
        passam de P(observada) × (1 + 1e-7).
      </p>
    `,
    setup: py`
      import numpy as np
      from scipy import stats
    `,
    template: py`
      def fisher(a, b, c, d):
          pass

      print(fisher(2, 58, 3, 3), stats.fisher_exact([[2, 58], [3, 3]])[1])
    `,
    dica: 'x vai de max(0, l1 + c1 - n) a min(l1, c1). Com np.arange, hypergeom.pmf calcula todas as chances de uma vez, e probs[probs <= limite].sum() soma as que contam.',
    solucao: py`
      def fisher(a, b, c, d):
          n, c1, l1 = a + b + c + d, a + c, a + b
          x = np.arange(max(0, l1 + c1 - n), min(l1, c1) + 1)
          probs = stats.hypergeom.pmf(x, n, c1, l1)
          limite = stats.hypergeom.pmf(a, n, c1, l1) * (1 + 1e-7)
          return min(1, probs[probs <= limite].sum())

      print(fisher(2, 58, 3, 3), stats.fisher_exact([[2, 58], [3, 3]])[1])
    `,
    verificacao: py`
      _tabelas = [(2, 58, 3, 3), (9, 11, 4, 16), (3, 1, 1, 3), (10, 0, 0, 10), (5, 5, 5, 5)]
      _checar('bate com stats.fisher_exact',
              lambda: all(abs(fisher(a, b, c, d) - stats.fisher_exact([[a, b], [c, d]])[1]) < 1e-9
                          for a, b, c, d in _tabelas))
    `,
  },
  {
    id: 'ttl-03',
    titulo: 'O dado é honesto?',
    enunciado: html`
      <p>
        Dois dados foram lançados 1.200 vezes cada um. Os resultados estão em <code>honesto</code> e em <code>viciado</code>. No
        segundo, o 6 sai com probabilidade 0,25.
      </p>
      <p>
        Escreva <strong><code>aderencia(lancamentos, probs)</code></strong>: conte quantas vezes saiu cada valor, de 1 a 6
        (zero, se não saiu), e devolva o p-valor de <code>stats.chisquare</code> contra o esperado, que é <code>probs</code>
        vezes o número de lançamentos. Depois crie <strong><code>p_honesto</code></strong> e
        <strong><code>p_viciado</code></strong>, os dois contra um dado honesto.
      </p>
    `,
    setup: py`
      import numpy as np
      from scipy import stats
      _r = np.random.RandomState(2)
      honesto = _r.randint(1, 7, 1200)
      viciado = _r.choice([1, 2, 3, 4, 5, 6], 1200, p=[0.15] * 5 + [0.25])
    `,
    template: py`
      def aderencia(lancamentos, probs):
          pass
    `,
    dica: 'np.bincount(lancamentos, minlength=7) conta desde o 0: fique com [1:]. O esperado entra em f_exp. Num dado honesto, cada face tem 1/6.',
    solucao: py`
      def aderencia(lancamentos, probs):
          contagens = np.bincount(lancamentos, minlength=7)[1:]
          return stats.chisquare(contagens, f_exp=np.array(probs) * len(lancamentos)).pvalue

      p_honesto = aderencia(honesto, [1 / 6] * 6)
      p_viciado = aderencia(viciado, [1 / 6] * 6)
      print(f'honesto: p = {p_honesto:.3f}; viciado: p = {p_viciado:.5f}')
    `,
    verificacao: py`
      _checar('o honesto passa', lambda: p_honesto > 0.05)
      _checar('o viciado é pego', lambda: p_viciado < 0.01)
      _checar('contra as probabilidades do viciado, ele passa',
              lambda: aderencia(viciado, np.array([0.15] * 5 + [0.25])) > 0.05)
      _checar('um dado em que o 6 nunca saiu é pego', lambda: aderencia(np.repeat([1, 2, 3, 4, 5], 20), np.ones(6) / 6) < 0.01)
    `,
  },
]);
