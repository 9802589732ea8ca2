/*
 * Defines three warm-up exercises on sampling error: a t interval computed by hand, a simulation
 * of how sample means spread, and a bootstrap interval for a mean. Each entry carries Python
 * setup, a template with a stub, a model solution and checks, and the whole list goes through
 * montarAquecimentos. The checks run on the names the learner leaves defined and report through
 * _checar. They compare results with SciPy or with theory, and use tolerances where random draws
 * are involved.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * In the first exercise the times average 12 and their squared deviations add up to 26. Dividing
 * by n − 1 = 4 gives 6.5, so the standard error is √(6.5 ÷ 5), about 1.14. For 95% the quantile is
 * taken at 1 − 0.05 ÷ 2 = 0.975, because the interval leaves 2.5% on each side. The checks write
 * the list, the mean 12 and the 4 degrees of freedom out again, so new values in tempos need new
 * values there. They also pass confianca by position, which fixes the order of the parameters.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'ail-01',
    titulo: 'Erro padrão e intervalo do zero',
    enunciado: html`
      <p>
        A lista <code>tempos</code> traz a duração, em minutos, de 5 ligações sorteadas. Escreva
        <strong><code>intervalo(xs, confianca=0.95)</code></strong>, que devolve a tupla (média, erro padrão, limite de
        baixo, limite de cima). O quantil é o da t de Student, <code>stats.t.ppf</code>.
      </p>
      <p>
        Depois, aplique a função a <code>tempos</code> e compare com o <code>stats.t.interval</code>, que o código inicial
        já chama.
      </p>
    `,
    setup: py`
      import numpy as np
      from scipy import stats
      tempos = [12, 15, 9, 14, 10]
    `,
    template: py`
      def intervalo(xs, confianca=0.95):
          pass

      print(intervalo(tempos))
      print(stats.t.interval(0.95, len(tempos) - 1, loc=np.mean(tempos), scale=stats.sem(tempos)))
    `,
    dica: 'O erro padrão é np.std(xs, ddof=1) ÷ √n. Com 95%, sobram 2,5% de cada lado: o quantil é o da t em 1 − (1 − confianca) / 2, com n − 1 graus de liberdade.',
    solucao: py`
      def intervalo(xs, confianca=0.95):
          x = np.array(xs, dtype=float)
          n = len(x)
          media = x.mean()
          ep = x.std(ddof=1) / np.sqrt(n)
          quantil = stats.t.ppf(1 - (1 - confianca) / 2, n - 1)
          return media, ep, media - quantil * ep, media + quantil * ep

      print(intervalo(tempos))
      print(stats.t.interval(0.95, len(tempos) - 1, loc=np.mean(tempos), scale=stats.sem(tempos)))
    `,
    verificacao: py`
      _r = intervalo(tempos)
      _scipy = stats.t.interval(0.95, 4, loc=12, scale=stats.sem([12, 15, 9, 14, 10]))

      def _largura(r):
          return r[3] - r[2]

      _checar('média e erro padrão do exemplo', lambda: np.allclose(_r[:2], [12, np.sqrt(6.5 / 5)], rtol=0, atol=1e-9))
      _checar('bate com stats.t.interval', lambda: np.allclose(_r[2:4], _scipy, rtol=0, atol=1e-9))
      _checar('com 99%, fica mais largo', lambda: _largura(intervalo(tempos, 0.99)) > _largura(_r))
    `,
  },
  {
    id: 'ail-02',
    titulo: 'σ ÷ √n, medido',
    enunciado: html`
      <p>
        A teoria diz que a média de n valores varia, de amostra para amostra, com desvio σ ÷ √n. Confira. O array
        <code>pop</code> é uma população de 100.000 valores com cauda longa, e <code>r</code> é um
        <code>RandomState</code>. Crie:
      </p>
      <ul>
        <li>
          <strong><code>dp_das_medias(n, S=3000)</code></strong>: sorteia de <code>pop</code> S amostras de n valores, com
          reposição, e devolve o desvio padrão das S médias. Sorteie as posições com <code>r.randint</code>;
        </li>
        <li>
          <strong><code>medido</code></strong>: um dicionário que leva n = 25, 100 e 400 ao resultado da função;
        </li>
        <li>
          <strong><code>teorico</code></strong>: outro, que leva os mesmos n a σ ÷ √n, com σ = <code>pop.std()</code>.
        </li>
      </ul>
    `,
    setup: py`
      import numpy as np
      r = np.random.RandomState(0)
      pop = np.random.RandomState(1).gamma(2.0, 30.0, 100000)
    `,
    template: py`
      def dp_das_medias(n, S=3000):
          pass

      print(pop.mean(), pop.std())
    `,
    dica: 'r.randint(0, len(pop), (S, n)) dá uma matriz de posições, uma linha por amostra. Tire a média de cada linha com axis=1.',
    solucao: py`
      def dp_das_medias(n, S=3000):
          posicoes = r.randint(0, len(pop), (S, n))
          return pop[posicoes].mean(axis=1).std()

      medido = {n: dp_das_medias(n) for n in [25, 100, 400]}
      teorico = {n: pop.std() / np.sqrt(n) for n in [25, 100, 400]}
      for n in medido:
          print(f'n = {n}: medido {medido[n]:.2f}, teórico {teorico[n]:.2f}')
    `,
    verificacao: py`
      _tamanhos = [25, 100, 400]
      _checar('o teórico é σ ÷ √n',
              lambda: all(abs(teorico[n] - pop.std() / np.sqrt(n)) < 1e-9 for n in _tamanhos))
      _checar('medido e teórico a menos de 5%',
              lambda: all(abs(medido[n] / teorico[n] - 1) < 0.05 for n in _tamanhos))
      _checar('4 vezes n, metade do erro', lambda: abs(medido[100] / medido[400] - 2) < 0.2)
    `,
  },
  {
    id: 'ail-03',
    titulo: 'Bootstrap de uma média',
    enunciado: html`
      <p>
        Escreva <strong><code>bootstrap_media(x, B=4000, semente=0)</code></strong>. Ela sorteia B reamostras do array
        <code>x</code>, do mesmo tamanho e com reposição, e devolve a tupla com os percentis 2,5 e 97,5 das médias delas.
        O gerador é <code>np.random.RandomState(semente)</code>, criado dentro da função: a mesma semente dá sempre o
        mesmo intervalo.
      </p>
      <p>
        Depois, compare com o intervalo t dos 80 valores de <code>gastos</code>. Para a média, com essa quantidade de
        dados, os dois devem ficar próximos.
      </p>
    `,
    setup: py`
      import numpy as np
      from scipy import stats
      gastos = np.random.RandomState(4).lognormal(4, 0.6, 80).round(2)
    `,
    template: py`
      def bootstrap_media(x, B=4000, semente=0):
          pass

      print(bootstrap_media(gastos))
    `,
    dica: 'Uma matriz B × n de posições sorteadas, a média de cada linha e np.percentile(medias, [2.5, 97.5]). O tuple() transforma o resultado em tupla.',
    solucao: py`
      def bootstrap_media(x, B=4000, semente=0):
          r = np.random.RandomState(semente)
          medias = x[r.randint(0, len(x), (B, len(x)))].mean(axis=1)
          return tuple(np.percentile(medias, [2.5, 97.5]))

      print('bootstrap', bootstrap_media(gastos))
      print('t        ', stats.t.interval(0.95, len(gastos) - 1, loc=gastos.mean(), scale=stats.sem(gastos)))
    `,
    verificacao: py`
      from scipy import stats as _stats

      _gastos = np.random.RandomState(4).lognormal(4, 0.6, 80).round(2)
      _x = _gastos
      try:
          bootstrap_media(_x)
      except Exception:
          _x = gastos  # Há quem o passe para uma Series e escreva a função para ela.

      _b = bootstrap_media(_x)
      _t = _stats.t.interval(0.95, 79, loc=_gastos.mean(), scale=_stats.sem(_gastos))
      _checar('o intervalo contém a média da amostra', lambda: _b[0] < _gastos.mean() < _b[1])
      _checar('parecido com o intervalo t (menos de R$ 2 de diferença nos limites)',
              lambda: abs(_b[0] - _t[0]) < 2 and abs(_b[1] - _t[1]) < 2)
      _checar('a semente torna o resultado reproduzível',
              lambda: np.array_equal(bootstrap_media(_x, B=500, semente=5), bootstrap_media(_x, B=500, semente=5)))
      _checar('outra semente dá outro intervalo',
              lambda: not np.array_equal(bootstrap_media(_x, B=500, semente=5), bootstrap_media(_x, B=500, semente=6)))
      _checar('outro B dá outro intervalo', lambda: not np.array_equal(bootstrap_media(_x, B=500), _b))
    `,
  },
]);
