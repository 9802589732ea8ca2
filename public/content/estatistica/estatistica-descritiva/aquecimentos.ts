/*
 * Defines four warm-up exercises in descriptive statistics, going from mean and median by hand to
 * a summary of every numeric column in a table, and hands them to `montarAquecimentos`. Each
 * exercise is mostly Python held as text: the setup creates the data, the template and solution
 * define the requested function, and the verification calls that function by name and reports
 * through `_checar`. These pieces share Python names, so renaming `tempos`, `df` or `outliers` in
 * one means renaming it in the others. For the last two exercises, a builder writes the same
 * function under two names, so the solution and the reference used in the checks cannot drift
 * apart.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** A função que o aquecimento pede. As checagens a refazem com outro nome, para comparar com a do estudante. */
const definirOutliers = (nome: string) => py`
  def ${nome}(xs):
      q1, q3 = np.percentile(xs, [25, 75])
      iqr = q3 - q1
      return sorted(x for x in xs if x < q1 - 1.5 * iqr or x > q3 + 1.5 * iqr)
`;

/**
 * The gap between mean and median is measured against a tenth of the sample deviation, so the
 * label doesn't depend on the column's unit. For the values 2000, 2200, 2500, 2800, 3000 and
 * 50000, the mean is 10416.67 and the median 2650; the gap of 7766.67 exceeds 0.1 × 19395, which
 * gives 'direita' and the median as centre. Both comparisons are strict: a gap exactly on the
 * limit counts as 'simetrica', and so does a constant series, where gap and deviation are zero.
 * With a single value the deviation is NaN, both comparisons are false, and the result is again
 * 'simetrica'.
 */
const definirResumo = (nome: string) => py`
  def ${nome}(serie):
      q1, q3 = serie.quantile([0.25, 0.75])
      desvio = serie.std()
      diferenca = serie.mean() - serie.median()
      if diferenca > 0.1 * desvio:
          assimetria = 'direita'
      elif diferenca < -0.1 * desvio:
          assimetria = 'esquerda'
      else:
          assimetria = 'simetrica'
      return {
          'media': serie.mean(),
          'mediana': serie.median(),
          'desvio': desvio,
          'iqr': q3 - q1,
          'assimetria': assimetria,
          'centro': 'media' if assimetria == 'simetrica' else 'mediana',
      }
`;

/**
 * Checks use underscored names such as `_ref` so that they don't replace the student's functions,
 * and lambdas so that the student's code runs inside `_checar`. Some inputs are chosen for an
 * edge: `[5, 1, 3]` exposes an in-place sort, and `[3, 6, 7, 8, 11]` has quartiles 6 and 8, hence
 * limits of exactly 3 and 11, which must count as inside. For `tempos`, the quartiles 1.0 and
 * 1.325 put the upper limit at 1.8125, leaving `[6.9, 8.5]`. Lengths are compared before
 * `np.allclose`, which could broadcast or fail on different sizes. Seeds are fixed because
 * expected labels depend on the draws and their order.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'edl-01',
    titulo: 'Média e mediana na mão',
    enunciado: html`
      <p>
        Escreva <strong><code>media_mediana(xs)</code></strong>, que devolve a tupla (média, mediana) de uma lista,
        sem numpy e sem mudar a lista recebida. A média é a soma dividida pela quantidade. A mediana é o valor do meio da
        lista ordenada; com uma quantidade par, é a média dos dois do meio.
      </p>
      <p>
        Depois, crie <strong><code>diferenca</code></strong>: a média menos a mediana de <code>salarios</code>, que
        já existe. Ela é enorme. Olhe os seis salários e explique por quê.
      </p>
    `,
    setup: 'salarios = [2000, 2200, 2500, 2800, 3000, 50000]',
    template: py`
      def media_mediana(xs):
          # Devolva a média e a mediana
          pass

      print(media_mediana([6, 7, 7, 8, 10]))
    `,
    dica: 'Trabalhe numa cópia, com sorted(xs). O meio é a posição n // 2, e n % 2 diz se a quantidade é ímpar ou par.',
    solucao: py`
      def media_mediana(xs):
          ordenada = sorted(xs)
          n = len(ordenada)
          meio = n // 2
          mediana = ordenada[meio] if n % 2 else (ordenada[meio - 1] + ordenada[meio]) / 2
          return sum(xs) / n, mediana

      print(media_mediana([6, 7, 7, 8, 10]))

      media, mediana = media_mediana(salarios)
      diferenca = media - mediana
      print(f'média {media:.0f}, mediana {mediana:.0f}, diferença {diferenca:.0f}')
    `,
    verificacao: py`
      import statistics as _st

      def _certa(xs):
          media, mediana = media_mediana(list(xs))
          return abs(media - _st.mean(xs)) < 1e-9 and abs(mediana - _st.median(xs)) < 1e-9

      _lista = [5, 1, 3]
      _checar('média e mediana certas em listas de tamanho ímpar',
              lambda: all(_certa(xs) for xs in [[6, 7, 7, 8, 10], [5, 1, 3], [42]]))
      _checar('com quantidade par, a mediana é a média dos dois do meio',
              lambda: all(_certa(xs) for xs in [[1, 2, 3, 10], [2.5, 2.5, 9.0, 1.0, 4.0, 7.5]]))
      _checar('não altera a ordem da lista recebida',
              lambda: media_mediana(_lista) and _lista == [5, 1, 3])
      _checar('diferenca = média − mediana dos salários',
              lambda: abs(diferenca - (_st.mean(salarios) - _st.median(salarios))) < 0.01)
    `,
  },
  {
    id: 'edl-02',
    titulo: 'Desvio padrão amostral e populacional',
    enunciado: html`
      <p>
        Escreva <strong><code>desvio(xs, amostral=True)</code></strong> sem <code>np.std</code> e sem o módulo
        <code>statistics</code>:
      </p>
      <div class="formula">
        variância amostral<br />= Σ(x − média)² ÷ (n − 1)<br />
        variância populacional<br />= Σ(x − média)² ÷ n<br />
        desvio = √variância
      </div>
      <p>
        Depois, compare com <code>np.std(xs)</code> e <code>np.std(xs, ddof=1)</code> numa lista sua. Qual dos dois é
        o amostral?
      </p>
    `,
    setup: 'import numpy as np',
    template: py`
      def desvio(xs, amostral=True):
          pass

      print(desvio([6, 7, 7, 8, 10]))
    `,
    dica: 'Calcule a média, some os quadrados das diferenças, divida por n − 1 ou por n e eleve a 0.5.',
    solucao: py`
      def desvio(xs, amostral=True):
          n = len(xs)
          media = sum(xs) / n
          quadrados = sum((x - media) ** 2 for x in xs)
          return (quadrados / (n - 1 if amostral else n)) ** 0.5

      xs = [6, 7, 7, 8, 10]
      print('amostral:', desvio(xs), np.std(xs, ddof=1))
      print('populacional:', desvio(xs, amostral=False), np.std(xs))
    `,
    verificacao: py`
      import numpy as _np

      _listas = [[6, 7, 7, 8, 10], [100, 102, 98, 101, 99, 100], [1.5, 2.5, 3.5, 10.0], [3, 3, 3, 3]]
      _checar('amostral (n − 1) por padrão',
              lambda: all(abs(desvio(xs) - _np.std(xs, ddof=1)) < 1e-9 for xs in _listas))
      _checar('populacional (n) com amostral=False',
              lambda: all(abs(desvio(xs, amostral=False) - _np.std(xs)) < 1e-9 for xs in _listas))
      _checar('dados iguais dão desvio zero', lambda: desvio([3, 3, 3, 3]) == 0)
    `,
  },
  {
    id: 'edl-03',
    titulo: 'Caçador de outliers',
    enunciado: html`
      <p>
        <code>tempos</code> já existe: são os tempos de carregamento, em segundos, de doze páginas de um site.
        Escreva <strong><code>outliers(xs)</code></strong>, que devolve uma lista, em ordem crescente, com os valores
        fora do intervalo de Q1 − 1,5·IQR a Q3 + 1,5·IQR. Use os quartis de
        <code>np.percentile(xs, [25, 75])</code>. Um valor igual ao limite está dentro.
      </p>
      <p>Que páginas você investigaria primeiro?</p>
    `,
    setup: py`
      import numpy as np
      tempos = [1.2, 0.9, 1.1, 1.4, 1.0, 1.3, 8.5, 1.2, 0.8, 1.1, 6.9, 1.0]
    `,
    template: py`
      def outliers(xs):
          q1, q3 = np.percentile(xs, [25, 75])
          # Calcule o IQR e os dois limites, e devolva o que fica fora
          pass

      print(outliers(tempos))
    `,
    dica: 'Com iqr = q3 - q1, filtre com x < limite de baixo ou x > limite de cima, e passe o resultado por sorted().',
    solucao: py`
      ${definirOutliers('outliers')}

      print(outliers(tempos))
    `,
    verificacao: py`
      ${definirOutliers('_ref')}

      _dois_lados = [
          [10, 12, 11, 13, 12, 50, -20, 11],
          np.random.default_rng(3).normal(100, 10, 80).tolist() + [160.0, 30.0],
      ]

      def _certos(xs):
          achados = outliers(xs)
          return len(achados) == len(_ref(xs)) and np.allclose(achados, _ref(xs))

      _checar('acha os outliers altos dos tempos, em ordem crescente', lambda: _certos(tempos))
      _checar('acha outliers dos dois lados, em ordem crescente', lambda: all(_certos(xs) for xs in _dois_lados))
      _checar('sem outliers, devolve lista vazia', lambda: len(outliers([3, 6, 7, 8, 11])) == 0)
    `,
  },
  {
    id: 'edl-04',
    titulo: 'O resumo que vem antes de qualquer modelo',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> antes de treinar, você precisa saber como tratar cada coluna numérica de
        <code>df</code>: <code>renda</code>, <code>idade</code> e <code>tempo_app</code> (minutos no aplicativo).
        Escreva <strong><code>resumo(serie)</code></strong>, que devolve um dicionário com:
      </p>
      <ul>
        <li>
          <code>'media'</code>, <code>'mediana'</code> e <code>'desvio'</code> (o amostral, <code>.std()</code>);
        </li>
        <li><code>'iqr'</code>: Q3 − Q1, com os quartis de <code>.quantile</code>;</li>
        <li>
          <code>'assimetria'</code>: <code>'direita'</code> se média − mediana passa de 0,1 × desvio,
          <code>'esquerda'</code> se fica abaixo de −0,1 × desvio, e <code>'simetrica'</code> nos outros casos;
        </li>
        <li>
          <code>'centro'</code>: a medida para preencher valores faltantes, <code>'mediana'</code> se há assimetria e
          <code>'media'</code> se não há.
        </li>
      </ul>
      <p>
        Depois, crie <strong><code>relatorio</code></strong>, um dicionário que leva o nome de cada coluna de
        <code>df</code> ao resumo dela, e imprima-o.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      _r = np.random.default_rng(8)
      df = pd.DataFrame({
          'renda': _r.lognormal(8.3, 0.6, 300).round(2),
          'idade': _r.normal(38, 9, 300).round(),
          'tempo_app': (60 - _r.lognormal(2.5, 0.5, 300)).round(1),
      })
    `,
    template: py`
      def resumo(serie):
          pass

      print(df.describe())
    `,
    dica: 'serie.quantile([0.25, 0.75]) devolve os dois quartis juntos. Guarde média − mediana numa variável e compare com 0.1 * desvio.',
    solucao: py`
      ${definirResumo('resumo')}

      relatorio = {coluna: resumo(df[coluna]) for coluna in df}
      for coluna, r in relatorio.items():
          print(f"{coluna}: {r['assimetria']}, preencher com a {r['centro']}")
    `,
    verificacao: py`
      ${definirResumo('_ref')}

      _g = np.random.default_rng(21)
      _series = [pd.Series(v) for v in [
          _g.lognormal(3, 0.8, 200), _g.normal(50, 5, 200), 100 - _g.lognormal(2, 0.7, 200)]]

      def _numeros_certos(r, serie):
          return all(abs(r[k] - _ref(serie)[k]) < 1e-6 for k in ['media', 'mediana', 'desvio', 'iqr'])

      def _tudo_certo(r, serie):
          return _numeros_certos(r, serie) and all(r[k] == _ref(serie)[k] for k in ['assimetria', 'centro'])

      _checar('média, mediana, desvio amostral e IQR certos',
              lambda: all(_numeros_certos(resumo(s), s) for s in _series))
      _checar('assimetria à direita, simétrica e à esquerda reconhecidas',
              lambda: [resumo(s)['assimetria'] for s in _series] == ['direita', 'simetrica', 'esquerda'])
      _checar('centro: mediana quando há assimetria, média quando não há',
              lambda: [resumo(s)['centro'] for s in _series] == ['mediana', 'media', 'mediana'])
      _checar('relatorio tem as 3 colunas de df, cada uma com o resumo certo',
              lambda: set(relatorio) == set(df) and all(_tudo_certo(relatorio[c], df[c]) for c in df))
    `,
  },
]);
