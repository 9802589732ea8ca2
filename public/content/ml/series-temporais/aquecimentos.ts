/*
 * Builds three Python warm-ups on time series: a seasonal forecast, leak-free features and
 * expanding folds. Each entry pairs the text and starter code a learner sees with a reference
 * solution and a check script, and the whole list goes through montarAquecimentos before export.
 * The check scripts call the learner's function by the exact name and argument order given in the
 * statement, so a rename has to reach statement, template, solution and checks together. They also
 * lean on names from the setup, as when the second warm-up rebuilds its table with _padaria
 * instead of reading vendas_df, which the learner's code may have changed.
 */
import { html, py } from '../../texto';
import { montarAquecimentos } from '../projetos/montar';
import { PADARIA } from './padaria';

/**
 * The seasonal rule wraps by remainder: with [3, 9, 4, 8], h = 6 and m = 2 it reads positions 2,
 * 3, 2, 3, 2, 3 and gives 4, 8, 4, 8, 4, 8. In serl-02, shift(7) and the shifted 7-day mean both
 * leave the first 7 rows NaN, so 40 days become the 33 rows the check demands, and _v[6:-1] and
 * _v[:-7] line up with them; another series length needs a new 33. In serl-03, n = 7 and k = 2
 * gives tests of 2 starting at 3 and 5, so the remainder lengthens the first training part.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'serl-01',
    titulo: 'Previsão sazonal para qualquer horizonte',
    enunciado: html`
      <p>
        Escreva <strong><code>previsao_sazonal(treino, h, m)</code></strong>. Ela devolve a lista das próximas <code>h</code>
        previsões, repetindo o último ciclo da lista <code>treino</code>. Um ciclo tem <code>m</code> valores. O dia futuro i, contado
        de 0, recebe o valor da posição len(treino) − m + (i mod m).
      </p>
      <p>
        Já existe <code>semana</code>, com sete dias de vendas. Experimente com h = 10: a previsão repete a semana e recomeça.
      </p>
    `,
    setup: 'import numpy as np\n\nsemana = [10, 12, 11, 13, 20, 30, 25]',
    template: py`
      def previsao_sazonal(treino, h, m):
          # Devolva a lista das h previsões
          pass

      print(previsao_sazonal(semana, 10, 7))
    `,
    dica: 'Para cada i em range(h), pegue treino[len(treino) - m + i % m]. O resto da divisão faz o ciclo recomeçar.',
    solucao: py`
      def previsao_sazonal(treino, h, m):
          return [treino[len(treino) - m + i % m] for i in range(h)]

      print(previsao_sazonal(semana, 10, 7))
    `,
    verificacao: py`
      _regra = lambda treino, h, m: [treino[len(treino) - m + i % m] for i in range(h)]
      _casos = [([10, 12, 11, 13, 20, 30, 25], 10, 7), (list(range(1, 31)), 5, 12), ([3, 9, 4, 8], 6, 2), ([7, 1, 5], 3, 1)]
      _checar('repete o último ciclo, em ciclo, para qualquer h e m',
              lambda: all(list(previsao_sazonal(list(treino), h, m)) == _regra(treino, h, m) for treino, h, m in _casos))
      _checar('com m = 1 vira a previsão ingênua', lambda: list(previsao_sazonal([4, 6, 9], 3, 1)) == [9, 9, 9])
    `,
  },
  {
    id: 'serl-02',
    titulo: 'Features sem olhar o futuro',
    enunciado: html`
      <p>
        Escreva <strong><code>criar_features(df)</code></strong>. Ela recebe um DataFrame com <code>data</code> e
        <code>vendas</code>, em ordem de tempo, e não o altera. Devolve uma cópia, sem as linhas com NaN, com quatro colunas a
        mais:
      </p>
      <ul>
        <li><code>lag_1</code> e <code>lag_7</code>: as vendas de 1 e de 7 dias antes;</li>
        <li><code>media_7</code>: a média dos 7 dias até ontem, sem arredondar;</li>
        <li><code>dia_semana</code>: o número do dia da semana, com a segunda-feira em 0.</li>
      </ul>
      <p>
        A checagem confere, linha a linha, se <code>media_7</code> usa só os dias anteriores. Uma média móvel de 7 dias sem o
        deslocamento de um inclui o próprio dia, e isso é vazamento. Já existe <code>vendas_df</code>, com 40 dias de uma
        padaria.
      </p>
    `,
    setup: py`
      ${PADARIA}

      vendas_df = _padaria(5, 40)
    `,
    template: py`
      def criar_features(df):
          # Devolva uma cópia com as quatro colunas novas
          pass

      resultado = criar_features(vendas_df)
      if resultado is not None:
          print(resultado.head())
    `,
    dica: 'Comece com df.copy(). Use shift(1) antes de rolling(7).mean() e termine com dropna().',
    solucao: py`
      def criar_features(df):
          f = df.copy()
          f['lag_1'] = f['vendas'].shift(1)
          f['lag_7'] = f['vendas'].shift(7)
          f['media_7'] = f['vendas'].shift(1).rolling(7).mean()
          f['dia_semana'] = f['data'].dt.dayofweek
          return f.dropna()

      print(criar_features(vendas_df).head())
    `,
    verificacao: py`
      _df = _padaria(5, 40)
      _v = _df['vendas'].tolist()

      def _copia():
          df = _df.copy()
          f = criar_features(df)
          return f is not None and f is not df and list(df.columns) == ['data', 'vendas']

      def _lags():
          f = criar_features(_df.copy()).dropna()
          return f['lag_1'].tolist() == _v[6:-1] and f['lag_7'].tolist() == _v[:-7]

      def _media():
          f = criar_features(_df.copy()).dropna()
          return len(f) > 0 and all(abs(media - _df.loc[_df['data'] < data, 'vendas'].tail(7).mean()) <= 1e-9
                                    for data, media in zip(f['data'], f['media_7']))

      def _dias():
          f = criar_features(_df.copy()).infer_objects()
          return (f['dia_semana'] == f['data'].dt.dayofweek).all() and not f.isna().any().any() and len(f) == 33

      _checar('devolve uma cópia e não altera o DataFrame recebido', _copia)
      _checar('lag_1 e lag_7 são os valores de 1 e 7 dias antes', _lags)
      _checar('media_7 usa só os 7 dias anteriores (sem o próprio dia)', _media)
      _checar('dia_semana certo e nenhuma linha com NaN', _dias)
    `,
  },
  {
    id: 'serl-03',
    titulo: 'Seu próprio TimeSeriesSplit',
    enunciado: html`
      <p>
        Escreva <strong><code>folds_no_tempo(n, k)</code></strong>, que faz o mesmo que
        <code>TimeSeriesSplit(n_splits=k)</code> numa série de <code>n</code> valores. Ela devolve uma lista de <code>k</code>
        pares (índices de treino, índices de teste), do fold mais antigo ao mais recente. As duas partes de cada par são listas.
      </p>
      <p>
        Cada teste tem <code>n // (k + 1)</code> índices. Os testes ficam no fim da série, um depois do outro, e o último termina
        no índice n − 1. O treino vai do índice 0 até logo antes do seu teste.
      </p>
    `,
    setup: '',
    template: py`
      def folds_no_tempo(n, k):
          # Devolva a lista dos k pares (treino, teste)
          pass

      for treino, teste in folds_no_tempo(12, 3) or []:
          print(treino, teste)
    `,
    dica: 'Com t = n // (k + 1), o teste do fold i, contado de 0, começa em n − (k − i) × t.',
    solucao: py`
      def folds_no_tempo(n, k):
          t = n // (k + 1)
          inicios = [n - (k - i) * t for i in range(k)]
          return [(list(range(inicio)), list(range(inicio, inicio + t))) for inicio in inicios]

      for treino, teste in folds_no_tempo(12, 3):
          print(treino, teste)
    `,
    verificacao: py`
      from sklearn.model_selection import TimeSeriesSplit as _TimeSeriesSplit

      _listas = lambda folds: [(list(treino), list(teste)) for treino, teste in folds]
      _checar('os folds batem com o TimeSeriesSplit',
              lambda: all(_listas(folds_no_tempo(n, k)) == _listas(_TimeSeriesSplit(n_splits=k).split(range(n)))
                          for n, k in [(12, 3), (100, 5), (30, 4), (7, 2)]))
      _checar('o teste vem sempre depois de todo o treino',
              lambda: {bool(max(treino) < min(teste)) for treino, teste in folds_no_tempo(50, 4)} == {True})
    `,
  },
]);
