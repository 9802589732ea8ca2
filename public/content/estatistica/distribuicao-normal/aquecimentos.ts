/*
 * Defines three short Python exercises on the normal distribution and passes them to
 * montarAquecimentos, whose result is what the module exports. Each exercise carries its
 * statement, starting data, a stub to complete, a hint, a model solution and the checks for the
 * learner's function. These pieces depend on each other by name: the solution and the checks use
 * variables and imports created in setup, and the checks call the function named in the statement
 * and the stub. Renaming a function or a list such as notas therefore has to be done in every
 * piece of that exercise.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * The checks recompute each answer separately, using underscored names that stay apart from the
 * learner's, and wrap calls in lambdas so the function runs only when _checar, which these strings
 * do not define, invokes them. The population deviation matters in dnl-01: dividing by n − 1 on
 * the eight notas would leave the z-scores with deviation √(7/8) ≈ 0.935, failing the 1e-9
 * tolerance. In dnl-02, erf(−inf) = −1 makes phi 0, so the interval up to 1.96 gives about 0.975.
 * Fixed seeds in dnl-03 keep the data repeatable; changing one may push alturas outside the narrow
 * bands around 0.683, 0.954 and 0.997.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'dnl-01',
    titulo: 'Seu próprio StandardScaler',
    enunciado: html`
      <p>
        Escreva <strong><code>padronizar(xs)</code></strong>, que devolve a lista dos z-scores de <code>xs</code>. Use
        a média e o desvio populacional, que divide por n, como o <code>StandardScaler</code>.
      </p>
      <p>
        Depois, aplique a função a <code>notas</code>, que já existe. Os z têm mesmo média 0 e desvio 1?
      </p>
    `,
    setup: py`
      import numpy as np
      notas = [6, 7, 7, 8, 10, 4.5, 9, 5]
    `,
    template: py`
      def padronizar(xs):
          pass

      print(padronizar(notas))
    `,
    dica: 'Calcule a média m e o desvio populacional d. A resposta é a lista de (x - m) / d.',
    solucao: py`
      def padronizar(xs):
          m = sum(xs) / len(xs)
          d = (sum((x - m) ** 2 for x in xs) / len(xs)) ** 0.5
          return [(x - m) / d for x in xs]

      z = padronizar(notas)
      print([round(v, 2) for v in z])
      print(f'média {abs(np.mean(z)):.6f}, desvio {np.std(z):.6f}')
    `,
    verificacao: py`
      import numpy as _np
      from sklearn.preprocessing import StandardScaler as _Scaler

      _listas = [notas, [5000, 6500, 3500, 5000, 9800], _np.random.default_rng(5).lognormal(2, 0.5, 50).tolist()]

      def _ref(xs):
          return _Scaler().fit_transform(_np.array(xs, dtype=float).reshape(-1, 1)).ravel()

      _checar('os z-scores batem com o StandardScaler',
              lambda: all(_np.allclose(padronizar(xs), _ref(xs)) for xs in _listas))
      _checar('depois de padronizar, a média é 0 e o desvio é 1',
              lambda: all(abs(_np.mean(padronizar(xs))) < 1e-9 and abs(_np.std(padronizar(xs)) - 1) < 1e-9
                          for xs in _listas))
    `,
  },
  {
    id: 'dnl-02',
    titulo: 'Áreas da normal sem scipy',
    enunciado: html`
      <p>
        Escreva <strong><code>prob_entre(a, b, media, desvio)</code></strong>, que devolve a probabilidade de uma
        normal cair entre <code>a</code> e <code>b</code>. Basta o <code>math.erf</code>:
      </p>
      <div class="formula">Φ(z) = 0,5 × (1 + erf(z ÷ √2))<br />P(a ≤ X ≤ b) = Φ(z_b) − Φ(z_a)</div>
      <p>
        Depois, confira a regra 68-95-99,7: calcule <code>prob_entre(-1, 1, 0, 1)</code> e faça o mesmo com 2 e com 3
        desvios.
      </p>
    `,
    setup: 'import math',
    template: py`
      def prob_entre(a, b, media, desvio):
          pass

      print(prob_entre(-1, 1, 0, 1))
    `,
    dica: "Escreva uma função phi(z) à parte e use-a duas vezes. Para um intervalo sem limite de baixo, passe float('-inf'): o math.erf aceita.",
    solucao: py`
      def phi(z):
          return 0.5 * (1 + math.erf(z / math.sqrt(2)))

      def prob_entre(a, b, media, desvio):
          return phi((b - media) / desvio) - phi((a - media) / desvio)

      for k in [1, 2, 3]:
          print(k, f'{prob_entre(-k, k, 0, 1):.4f}')
    `,
    verificacao: py`
      import math as _math

      def _phi(z):
          return 0.5 * (1 + _math.erf(z / _math.sqrt(2)))

      def _certa(a, b, m, d):
          return abs(prob_entre(a, b, m, d) - (_phi((b - m) / d) - _phi((a - m) / d))) < 1e-9

      _intervalos = [(-1, 1, 0, 1), (170, 185, 170, 7.5), (85, 130, 100, 15), (float('-inf'), 1.96, 0, 1), (3, 9, 10, 2)]
      _checar('as áreas batem com a normal em vários intervalos',
              lambda: all(_certa(*intervalo) for intervalo in _intervalos))
      _checar('a regra 68-95-99,7 aparece',
              lambda: [round(prob_entre(-k, k, 0, 1), 3) for k in [1, 2, 3]] == [0.683, 0.954, 0.997])
    `,
  },
  {
    id: 'dnl-03',
    titulo: 'Esses dados são normais?',
    enunciado: html`
      <p>
        Escreva <strong><code>regra_empirica(xs)</code></strong>, que devolve o dicionário
        <code>{1: f1, 2: f2, 3: f3}</code>: as frações dos valores a até 1, 2 e 3 desvios da média. Use a média e o
        desvio populacional do numpy, já importado como <code>np</code>.
      </p>
      <p>
        Depois, compare as listas <code>alturas</code> e <code>rendas</code>, que já existem. Uma delas fica perto de
        0,68, 0,95 e 0,997. A outra tem bem mais que 68% dos valores a até 1 desvio. É sinal de cauda longa: uns
        poucos valores enormes esticam o desvio, e quase todo o resto cabe dentro dele.
      </p>
    `,
    setup: py`
      import numpy as np
      _r = np.random.default_rng(2)
      alturas = _r.normal(170, 7.5, 2000).round(1).tolist()
      rendas = _r.lognormal(8.4, 0.75, 2000).round(2).tolist()
    `,
    template: py`
      def regra_empirica(xs):
          pass

      print(regra_empirica(alturas))
    `,
    dica: 'Ponha num array as distâncias |x − média| ÷ desvio. A fração a até k desvios é a média da comparação distancias <= k.',
    solucao: py`
      def regra_empirica(xs):
          distancias = np.abs(np.array(xs) - np.mean(xs)) / np.std(xs)
          return {k: float(np.mean(distancias <= k)) for k in [1, 2, 3]}

      print('alturas', regra_empirica(alturas))
      print('rendas', regra_empirica(rendas))
    `,
    verificacao: py`
      import numpy as _np

      def _ref(xs):
          z = (_np.array(xs) - _np.mean(xs)) / _np.std(xs)
          return {k: _np.mean(_np.abs(z) <= k) for k in [1, 2, 3]}

      def _certa(xs):
          fracoes = regra_empirica(xs)
          return set(fracoes) == {1, 2, 3} and all(abs(fracoes[k] - f) < 1e-9 for k, f in _ref(xs).items())

      _g = _np.random.default_rng(77)
      _listas = [alturas, rendas, _g.uniform(0, 10, 500).tolist(), _g.exponential(3, 500).tolist()]

      def _perto_da_regra(f):
          return abs(f[1] - 0.683) < 0.03 and abs(f[2] - 0.954) < 0.02 and abs(f[3] - 0.997) < 0.005

      _checar('as frações batem nas alturas, nas rendas e em dados novos',
              lambda: all(_certa(xs) for xs in _listas))
      _checar('as alturas ficam perto de 68, 95 e 99,7%', lambda: _perto_da_regra(regra_empirica(alturas)))
    `,
  },
]);
