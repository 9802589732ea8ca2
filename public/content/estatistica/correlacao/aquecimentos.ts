/*
 * Defines three Python coding exercises on correlation and hands them to montarAquecimentos in
 * increasing order of difficulty: Pearson by formula, Spearman through positions, then a search
 * for redundant columns. In each one, the setup creates the data that the statement, the starting
 * template, the solution and the checks refer to by name, so renaming a variable there means
 * changing the other strings too. The checks call the function the learner wrote and compare it
 * with numpy, pandas or a reference version, within a small tolerance where results are decimals.
 * They also try data beyond the setup, so an answer fitted to the sample alone does not pass.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * Checks are lambdas, so the learner's function runs when _checar calls them. For horas and notas,
 * Pearson is 35 ÷ √(42 × 31.5) ≈ 0.962; the min and max test comes first because a constant list
 * makes that divisor zero. In ranks, [30, 10, 20] sorts to indices 1, 2, 0, which receive 1, 2, 3,
 * giving [3, 1, 2]. Ties would get distinct positions, unlike the averages pandas uses, hence the
 * no-repeats rule. In redundantes, starting at i + 1 skips self and mirrored pairs, and the limit
 * is tested before rounding: 0.9004 passes 0.9 yet shows as 0.9.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'col-01',
    titulo: 'Pearson do zero',
    enunciado: html`
      <p>
        Escreva <strong><code>pearson(xs, ys)</code></strong>, sem numpy, pela fórmula do exemplo resolvido:
      </p>
      <div class="formula">r = Σ(x − x̄)(y − ȳ) ÷<br />√[Σ(x − x̄)² × Σ(y − ȳ)²]</div>
      <p>
        Se x ou y não varia, devolva <code>None</code>: a conta dividiria por zero. Depois, compare com o
        <code>np.corrcoef</code> em <code>horas</code> e <code>notas</code>, que já existem.
      </p>
    `,
    setup: py`
      import numpy as np
      horas = [1, 2, 3, 4, 5, 6, 7, 8]
      notas = [3, 4, 4, 6, 5, 7, 8, 9]
    `,
    template: py`
      def pearson(xs, ys):
          pass

      print(pearson(horas, notas), np.corrcoef(horas, notas)[0, 1])
    `,
    dica: 'Uma lista não varia quando min e max são iguais. Nas outras, calcule as médias, a soma dos produtos dos desvios e as duas somas de quadrados.',
    solucao: py`
      def pearson(xs, ys):
          if min(xs) == max(xs) or min(ys) == max(ys):
              return None
          mx = sum(xs) / len(xs)
          my = sum(ys) / len(ys)
          sxy = sum((x - mx) * (y - my) for x, y in zip(xs, ys))
          sxx = sum((x - mx) ** 2 for x in xs)
          syy = sum((y - my) ** 2 for y in ys)
          return sxy / (sxx * syy) ** 0.5

      print(pearson(horas, notas), np.corrcoef(horas, notas)[0, 1])
    `,
    verificacao: py`
      import numpy as _np

      _r = _np.random.default_rng(12)
      _a = _r.normal(size=100)
      _pares = [
          (horas, notas),
          ([1, 2, 3, 4], [8, 6, 4, 2]),
          ([-2, -1, 0, 1, 2], [4, 1, 0, 1, 4]),
          (_a.tolist(), (0.3 * _a + _r.normal(size=100)).tolist()),
      ]
      _checar('o r bate com np.corrcoef',
              lambda: all(abs(pearson(x, y) - _np.corrcoef(x, y)[0, 1]) < 1e-9 for x, y in _pares))
      _checar('sem variação, devolve None',
              lambda: pearson([1, 2, 3], [5, 5, 5]) is None and pearson([4, 4], [1, 2]) is None)
    `,
  },
  {
    id: 'col-02',
    titulo: 'Spearman: correlação pelas posições',
    enunciado: html`
      <p>O Spearman é o Pearson calculado com as posições no lugar dos valores. Escreva duas funções:</p>
      <ul>
        <li>
          <strong><code>ranks(xs)</code></strong> devolve a lista das posições, na ordem da lista original: 1 para o
          menor valor, 2 para o seguinte… Não há valores repetidos. Por exemplo, <code>ranks([30, 10, 20])</code> é
          <code>[3, 1, 2]</code>;
        </li>
        <li>
          <strong><code>spearman(xs, ys)</code></strong> devolve o Pearson das duas listas de posições. Pode usar o
          <code>np.corrcoef</code>.
        </li>
      </ul>
      <p>
        Depois, compare os dois r em <code>x</code> e <code>y</code>, em que y = eˣ. O Pearson fica abaixo de 1, e o
        Spearman dá exatamente 1. Por quê?
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      x = [0.5, 1.2, 2.0, 2.7, 3.1, 3.9, 4.4, 5.0]
      y = [float(np.exp(v)) for v in x]
    `,
    template: py`
      def ranks(xs):
          pass

      def spearman(xs, ys):
          pass

      print(np.corrcoef(x, y)[0, 1], spearman(x, y))
    `,
    dica: 'sorted(range(len(xs)), key=lambda i: xs[i]) dá os índices do menor valor ao maior. O índice que está na posição k dessa lista recebe k + 1.',
    solucao: py`
      def ranks(xs):
          posicoes = [0] * len(xs)
          for k, i in enumerate(sorted(range(len(xs)), key=lambda i: xs[i])):
              posicoes[i] = k + 1
          return posicoes

      def spearman(xs, ys):
          return float(np.corrcoef(ranks(xs), ranks(ys))[0, 1])

      print(f'{np.corrcoef(x, y)[0, 1]:.3f}', spearman(x, y))
    `,
    verificacao: py`
      import numpy as _np
      import pandas as _pd

      _r = _np.random.default_rng(3)
      _a = _r.normal(size=60).tolist()
      _b = [v ** 3 + float(_r.normal(0, 0.5)) for v in _a]
      _pares = [(x, y), (_a, _b), (_a, [-v for v in _b])]

      _checar('ranks dá as posições na ordem original',
              lambda: list(ranks([30, 10, 20])) == [3, 1, 2] and list(ranks([5.5, -1, 7, 0])) == [3, 1, 4, 2])
      _checar('spearman bate com o do pandas',
              lambda: all(abs(spearman(p, q) - _pd.Series(p).corr(_pd.Series(q), method='spearman')) < 1e-9
                          for p, q in _pares))
      _checar('numa relação que só sobe, Spearman dá 1', lambda: abs(spearman(x, y) - 1) < 1e-12)
    `,
  },
  {
    id: 'col-03',
    titulo: 'Detector de features redundantes',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> antes de cada treino, uma equipe quer um relatório automático das features que
        repetem informação.
      </p>
      <p>
        Escreva <strong><code>redundantes(df, limite=0.9)</code></strong>, que devolve uma lista de tuplas <code>(a, b,
        r)</code>: os pares de colunas de <code>df</code> com |r| maior que <code>limite</code>. A coluna a vem antes da
        b em <code>df</code>, os pares seguem a ordem das colunas, e o r de Pearson fica com 3 casas decimais.
      </p>
      <p>
        Experimente em <code>clientes</code>, que já existe, e depois com <code>limite=0.99</code>.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      _r = np.random.default_rng(5)
      _renda = _r.lognormal(8.5, 0.5, 300)
      clientes = pd.DataFrame({
          'renda': _renda.round(2),
          'renda_anual': (_renda * 12 + _r.normal(0, 500, 300)).round(2),
          'idade': _r.normal(40, 11, 300).round(),
          'limite_cartao': (_renda * 2.5 + _r.normal(0, 2500, 300)).round(2),
          'compras_mes': _r.poisson(6, 300),
      })
    `,
    template: py`
      def redundantes(df, limite=0.9):
          pass

      print(redundantes(clientes))
    `,
    dica: 'Com a matriz df.corr() e a lista das colunas, percorra os pares com dois for: o de dentro começa em i + 1.',
    solucao: py`
      def redundantes(df, limite=0.9):
          matriz = df.corr()
          colunas = list(df.columns)
          pares = []
          for i, a in enumerate(colunas):
              for b in colunas[i + 1:]:
                  r = matriz.loc[a, b]
                  if abs(r) > limite:
                      pares.append((a, b, round(float(r), 3)))
          return pares

      print(redundantes(clientes))
      print(redundantes(clientes, limite=0.99))
    `,
    verificacao: py`
      import numpy as _np
      import pandas as _pd

      def _ref(df, limite=0.9):
          m = df.corr().to_numpy()
          nomes = list(df.columns)
          return [(nomes[i], nomes[j], round(float(m[i, j]), 3))
                  for i in range(len(nomes)) for j in range(i + 1, len(nomes)) if abs(m[i, j]) > limite]

      def _iguais(pares, certos):
          return ([tuple(p[:2]) for p in pares] == [c[:2] for c in certos]
                  and all(abs(p[2] - c[2]) < 1e-9 for p, c in zip(pares, certos)))

      _g = _np.random.default_rng(40)
      _a = _g.normal(size=200)
      _novo = _pd.DataFrame({
          'a': _a,
          'b': _g.normal(size=200),
          'menos_a': -2 * _a + _g.normal(0, 0.1, 200),
          'c': _g.normal(size=200),
      })

      _checar('acha os pares redundantes dos clientes, na ordem das colunas',
              lambda: _iguais(redundantes(clientes), _ref(clientes)))
      _checar('usa |r|: pega correlação forte negativa também',
              lambda: len(_ref(_novo)) == 1 and _iguais(redundantes(_novo), _ref(_novo)))
      _checar('o limite muda o resultado',
              lambda: all(_iguais(redundantes(clientes, limite=l), _ref(clientes, l)) for l in [0.5, 0.99]))
    `,
  },
]);
