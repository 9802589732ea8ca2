/*
 * Builds a guided, eight-step forecasting project in which a student predicts a simulated
 * factory's daily energy use with Python run on generated data. One Python string defines the
 * generator, and each step pairs a statement, hint and solution with checks that test the
 * student's variables. The steps form a chain: the cut date, the error function, the feature table
 * and the relative-target function made in one are used by later ones. Some checks recompute the
 * answer under underscore names, while others compare it with figures from the measurements
 * object. Those strings are filled in at module load, so the shared constants must stay above the
 * export.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * Weekday, holiday, heat and noise effects multiply the level instead of adding to it, so swings
 * grow with the level and a ratio target can cancel it. Monday is index 0, so a Sunday holiday
 * gets 0.52 × 0.55 = 0.286 of the level before heat and noise. Growth is linear, 12% of the
 * starting 400 per 365.25 days, with a further 10% step from 1 September 2025. Noise starts at
 * zero and keeps 0.6 of the previous day's value. Temperature is drawn before the shocks from one
 * seeded generator; reordering the draws or changing a constant shifts the data and puts the
 * recorded figures out of date.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  _FERIADOS = {
      2023: '01-01 02-21 04-07 04-21 05-01 06-08 09-07 10-12 11-02 11-15 12-25',
      2024: '01-01 02-13 03-29 04-21 05-01 05-30 09-07 10-12 11-02 11-15 11-20 12-25',
      2025: '01-01 03-04 04-18 04-21 05-01 06-19 09-07 10-12 11-02 11-15 11-20 12-25',
  }

  def gerar_energia(semente=1):
      """Três anos do consumo diário de uma fábrica simulada, em MWh."""
      r = np.random.RandomState(semente)
      data = pd.date_range('2023-01-01', '2025-12-31', freq='D')
      n = len(data)
      dia_do_ano = data.dayofyear.to_numpy()
      temp = 22 + 5 * np.cos(2 * np.pi * (dia_do_ano - 30) / 365.25) + r.normal(0, 2.0, n)
      semana = np.array([1.0, 1.0, 1.0, 1.0, 0.97, 0.72, 0.52])[data.dayofweek]
      feriado = data.isin(pd.to_datetime(
          [f'{ano}-{dia}' for ano, dias in _FERIADOS.items() for dia in dias.split()]))
      linha_nova = np.where(data >= '2025-09-01', 1.10, 1.0)
      nivel = 400 * (1 + 0.12 * np.arange(n) / 365.25) * linha_nova
      choques = r.normal(0, 0.035, n)
      ruido = np.zeros(n)
      for i in range(1, n):
          ruido[i] = 0.6 * ruido[i - 1] + choques[i]
      calor = 1 + 0.012 * np.maximum(temp - 22, 0)
      mwh = nivel * semana * np.where(feriado, 0.55, 1.0) * calor * np.exp(ruido)
      return pd.DataFrame({'data': data, 'mwh': mwh.round(1), 'temp_c': temp.round(1),
                           'feriado': feriado.astype(int)})
`;

/** As etapas 4 a 8 refeitas à parte: o estudante pode ter reaproveitado nomes curtos, como s, tr e mae. */
const REFEITO = py`
  ${REF}
  from sklearn.linear_model import Ridge as _Ridge

  _d = gerar_energia().set_index('data')
  _mwh = _d['mwh']
  _f = pd.DataFrame({
      'lag_7': _mwh.shift(7), 'lag_14': _mwh.shift(14),
      'media_7': _mwh.shift(7).rolling(7).mean(), 'media_28': _mwh.shift(7).rolling(28).mean(),
      'temp_c': _d['temp_c'], 'calor': (_d['temp_c'] - 22).clip(lower=0),
      'feriado': _d['feriado'], 'feriado_lag7': _d['feriado'].shift(7),
      **{f'dia_{k}': _d.index.dayofweek == k for k in range(7)}, 'y': _mwh}).astype(float).dropna()
  _cols = [c for c in _f if c != 'y']
  _tr, _te = _f[_f.index < '2025-11-01'], _f[_f.index >= '2025-11-01']
  _mae = lambda real, previsto: np.mean(np.abs(np.asarray(real) - np.asarray(previsto)))
  _rel = lambda a, b: _Ridge(alpha=1.0).fit(a[_cols], a['y'] / a['media_28']).predict(b[_cols]) * b['media_28']
`;

/** O que o artigo cita do projeto. Os erros são MAE, em MWh por dia. */
export const medidas = {
  autocorrelacao: { r1: 0.35, r7: 0.86, r364: 0.81, r365: 0.3 },
  passeios: { niveis: 0.905, diferencas: 0.042, mediana: 0.41 },
  ingenua: 239.5,
  sazonal: { treino: 32.7, teste: 43.7 },
  mase: 0.87,
  ridge: { kFold: 19.2, noTempo: 23.6, teste: 28.5, relativo: 23 },
  boosting: { kFold: 18.9, noTempo: 39.4, teste: 34.1, relativo: 27.3 },
  teto: { maiorDoTreino: 647, acimaDoTreino: 0.07, maiorPrevisao: 600, acimaDaPrevisao: 0.54 },
  /** 2 de novembro de 2025. `semFeriado` e `desconto` são do Ridge relativo, em frações de `media_28`. */
  feriadoNoDomingo: { real: 189, ridge: 145, relativo: 66, log: 170, semFeriado: 0.59, desconto: 0.46 },
  janelas: { 90: 31.9, 180: 27.1, 365: 27.6, 730: 25.3, tudo: 23 },
  faixa: { q10: 0.986, q90: 1.105, razoes: 0.79, diferencas: 0.72, subidaDoNivel: 0.03 },
} as const;

/**
 * Order matters: later solutions read s, corte, tr, te, COLS, hgb and prever_rel from earlier
 * ones. Features reach back at least 7 days, because a Sunday forecast must serve the whole next
 * week. The shift of 7 plus a 28-day mean leaves the first 34 rows incomplete, so dropna cuts
 * 1,096 days to 1,001 for training and 61 for testing. November and December 2025 hold nine
 * Sundays; dropping the last leaves 8 × 7 = 56 naive forecasts. Calibration starts 56 days before
 * the cut, on 6 September, already after the level step. Changing a seed, date or model setting
 * means measuring the figures in medidas again.
 */
export default montarProjeto({
  prefixo: 'pst',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A série conversa consigo mesma',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma fábrica compra energia no mercado livre. Todo domingo, ela precisa prever o consumo,
          em MWh, de cada dia da semana seguinte. Errar para mais ou para menos custa dinheiro. Você tem três anos de histórico
          diário, com a temperatura e os feriados. Os dados são simulados, e a função <code>gerar_energia</code> já existe.
        </p>
        <p><strong>Esta etapa:</strong> descubra quais dias do passado se parecem com o dia de hoje. Crie:</p>
        <ul>
          <li>
            <strong><code>acf(y, k)</code></strong>: a autocorrelação de ordem k, que é a correlação de Pearson entre
            <code>y[k:]</code> e <code>y[:-k]</code>. Calcule com <code>np.corrcoef</code> e devolva um número só, sem
            arredondar;
          </li>
          <li>
            <strong><code>r1</code></strong>, <strong><code>r7</code></strong> e <strong><code>r364</code></strong>: as
            autocorrelações do consumo <code>y</code> (no esqueleto) com k = 1, 7 e 364.
          </li>
        </ul>
        <p>
          Um valor alto no lag 7 diz que o mesmo dia da semana passada é parecido com hoje. O lag 364, de 52 semanas, é o mesmo
          dia da semana um ano antes.
        </p>
      `,
      esqueleto: py`
        serie = gerar_energia()
        y = serie['mwh'].to_numpy()
        print(serie.head(10))

        def acf(y, k):
            pass
      `,
      dica: 'O corpo cabe numa linha: np.corrcoef(y[k:], y[:-k]) devolve uma matriz 2 × 2, e a correlação está na posição [0, 1].',
      codigo: py`
        serie = gerar_energia()
        y = serie['mwh'].to_numpy()
        print(serie.head(10))

        def acf(y, k):
            return np.corrcoef(y[k:], y[:-k])[0, 1]

        r1, r7, r364 = acf(y, 1), acf(y, 7), acf(y, 364)
        print(f'lag 1: {r1:.3f} | lag 7: {r7:.3f} | lag 364: {r364:.3f}')
      `,
      verificacao: py`
        ${REF}
        _checar('acf bate com o autocorr do pandas',
                lambda: all(_perto(acf(y, k), pd.Series(y).autocorr(k), 1e-9) for k in (1, 3, 7, 30)))
        _checar('o lag 7 é muito mais forte que o lag 1', lambda: r7 > 0.8 and r1 < 0.5)
        _checar('o lag 364 também é forte', lambda: r364 > 0.7)
        _checar('r1, r7 e r364 conferem',
                lambda: all(_perto(v, pd.Series(y).autocorr(k), 0.005) for v, k in [(r1, 1), (r7, 7), (r364, 364)]))
      `,
    },
    {
      titulo: 'Correlação que não existe',
      enunciado: html`
        <p>
          Antes de modelar, um aviso clássico. Um <em>passeio aleatório</em> dá a cada dia um passo sorteado, a partir de onde
          parou. O esqueleto gera 1.000 pares de passeios independentes, <code>a</code> e <code>b</code>. Cada um é a soma
          acumulada de 500 sorteios da normal padrão, feitos com o gerador <code>r</code>.
        </p>
        <p>
          Para cada par, guarde na lista <code>cor_nivel</code> o valor absoluto da correlação de Pearson, |r|. Guarde em
          <code>cor_dif</code> o |r| do mesmo par depois de passar os dois passeios por <code>np.diff</code>. Com 500 pontos, o
          teste usual chama de significativo, a 5%, todo |r| acima de 0,0877. Crie:
        </p>
        <ul>
          <li><strong><code>frac_nivel</code></strong>: a fração dos pares, de 0 a 1, com |r| &gt; 0,0877;</li>
          <li><strong><code>frac_dif</code></strong>: a mesma fração, nas diferenças.</li>
        </ul>
        <p>
          Os pares são independentes por construção. Toda correlação que parecer significativa é falsa, e um teste honesto
          acusaria só 5% deles.
        </p>
      `,
      esqueleto: py`
        r = np.random.RandomState(0)
        cor_nivel, cor_dif = [], []
        for _ in range(1000):
            a = np.cumsum(r.normal(size=500))
            b = np.cumsum(r.normal(size=500))
            # Guarde aqui o |r| dos níveis e o |r| das diferenças
      `,
      dica: 'Dentro do laço, acrescente abs(np.corrcoef(a, b)[0, 1]) a uma lista e o mesmo, com np.diff(a) e np.diff(b), à outra. Depois, a média de np.array(lista) > 0.0877 é a fração.',
      codigo: py`
        r = np.random.RandomState(0)
        cor_nivel, cor_dif = [], []
        for _ in range(1000):
            a = np.cumsum(r.normal(size=500))
            b = np.cumsum(r.normal(size=500))
            cor_nivel.append(abs(np.corrcoef(a, b)[0, 1]))
            cor_dif.append(abs(np.corrcoef(np.diff(a), np.diff(b))[0, 1]))

        frac_nivel = np.mean(np.array(cor_nivel) > 0.0877)
        frac_dif = np.mean(np.array(cor_dif) > 0.0877)
        print(f'significativos: {frac_nivel:.1%} nos níveis, {frac_dif:.1%} nas diferenças')
        print(f'|r| mediano nos níveis: {np.median(cor_nivel):.2f}')
      `,
      verificacao: py`
        ${REF}
        _checar('são 1000 pares', lambda: len(cor_nivel) == len(cor_dif) == 1000)
        _checar('quase todos os pares de níveis parecem correlacionados', lambda: frac_nivel > 0.8)
        _checar('nas diferenças, a fração volta para perto de 5%', lambda: 0.02 < frac_dif < 0.08)
        _checar('frac_nivel e frac_dif conferem',
                lambda: _perto(frac_nivel, np.mean(np.abs(cor_nivel) > 0.0877), 0.006)
                and _perto(frac_dif, np.mean(np.abs(cor_dif) > 0.0877), 0.006))
        _checar('o |r| mediano dos níveis fica perto de 0,4',
                lambda: _perto(np.median(np.abs(cor_nivel)), ${medidas.passeios.mediana}, 0.05))

        def _mesmos_pares():
            pares = np.random.RandomState(0).normal(size=(10, 2, 500)).cumsum(axis=2)
            bate = lambda lista, pares: np.allclose(np.abs(lista)[:10], [abs(np.corrcoef(p)[0, 1]) for p in pares], atol=0.006)
            # Quem sorteou em outra ordem tem outros pares, e não há com o que comparar.
            return not bate(cor_nivel, pares) or bate(cor_dif, np.diff(pares))

        _checar('cor_dif confere', _mesmos_pares)
      `,
    },
    {
      titulo: 'Baselines no horizonte certo',
      enunciado: html`
        <p>
          A previsão é feita no domingo, para os 7 dias seguintes, e os baselines têm de jogar com a mesma regra. O esqueleto
          põe o consumo na série <code>s</code>, indexada pela data, e reserva novembro e dezembro de 2025 em
          <code>teste</code>. Ele traz também os domingos de <code>origens</code> e a função <code>mae</code>, o erro absoluto
          médio. Crie, sem arredondar:
        </p>
        <ul>
          <li>
            <strong><code>mae_sazonal</code></strong>: o MAE, nos 61 dias do teste, de prever cada dia pelo mesmo dia da semana
            anterior, isto é, pela série deslocada 7 dias;
          </li>
          <li>
            <strong><code>mae_ingenua</code></strong>: em cada um dos 8 domingos de <code>origens</code>, preveja os 7 dias
            seguintes com o consumo daquele domingo. É o MAE dessas 56 previsões.
          </li>
        </ul>
        <p>Repetir o último valor parece razoável. Só que o último valor conhecido é sempre o de um domingo.</p>
      `,
      ...continuar(
        py`
          s = serie.set_index('data')['mwh']
          corte = pd.Timestamp('2025-11-01')
          teste = s[s.index >= corte]
          # O último domingo fica de fora: a semana dele passa do fim dos dados.
          origens = teste.index[teste.index.dayofweek == 6][:-1]

          def mae(real, previsto):
              return float(np.mean(np.abs(np.asarray(real) - np.asarray(previsto))))
        `,
        py`
          mae_sazonal = mae(teste, s.shift(7).loc[teste.index])
          erros = [abs(s[o + pd.Timedelta(days=h)] - s[o]) for o in origens for h in range(1, 8)]
          mae_ingenua = np.mean(erros)
          print(f'sazonal: {mae_sazonal:.1f} MWh | ingênua: {mae_ingenua:.1f} MWh')
        `,
      ),
      dica: 'Desloque a série inteira e só depois pegue as datas do teste: s.shift(7).loc[teste.index]. O consumo h dias depois da origem o é s[o + pd.Timedelta(days=h)], com h de 1 a 7.',
      verificacao: py`
        ${REF}
        _mwh = gerar_energia().set_index('data')['mwh']
        _domingos = pd.date_range('2025-11-02', periods=8, freq='7D')
        _checar('mae_sazonal confere',
                lambda: _perto(mae_sazonal, _mwh.diff(7).loc['2025-11-01':].abs().mean()))
        _checar('a ingênua usa 7 dias de cada origem', lambda: len(origens) >= 7)
        _checar('a ingênua erra mais de 4 vezes a sazonal', lambda: mae_ingenua > 4 * mae_sazonal)
        _checar('mae_ingenua confere',
                lambda: _perto(mae_ingenua, np.mean([(_mwh.shift(-h) - _mwh).abs().loc[_domingos] for h in range(1, 8)]), 0.06))
      `,
    },
    {
      titulo: 'Features que existem no domingo',
      enunciado: html`
        <p>
          No domingo, o último consumo conhecido é o do próprio domingo. Para que um único modelo preveja qualquer um dos 7
          dias seguintes, valem apenas os lags de 7 dias ou mais. Preencha <strong><code>f</code></strong>, indexado pela data, com estas
          15 features e o alvo:
        </p>
        <ul>
          <li><code>lag_7</code> e <code>lag_14</code>: o consumo de 7 e de 14 dias antes;</li>
          <li>
            <code>media_7</code> e <code>media_28</code>: as médias dos 7 e dos 28 dias que terminam no lag 7. Desloque 7 dias e
            depois tire a média móvel;
          </li>
          <li><code>temp_c</code> e <code>calor</code>, que é max(temperatura − 22, 0);</li>
          <li><code>feriado</code> e <code>feriado_lag7</code>, que diz se foi feriado 7 dias antes;</li>
          <li><code>dia_0</code> a <code>dia_6</code>: 1 no dia da semana e 0 nos outros, com a segunda-feira em 0;</li>
          <li><code>y</code>: o consumo do dia.</li>
        </ul>
        <p>
          O calendário se conhece de antemão, e a temperatura vem da previsão do tempo. Aqui fazemos de conta que ela não erra.
          Tire de <code>f</code> as linhas com NaN e crie, sem arredondar:
        </p>
        <ul>
          <li>
            <strong><code>tr</code></strong> e <strong><code>te</code></strong>: as linhas de <code>f</code> antes de
            <code>corte</code> e de <code>corte</code> em diante;
          </li>
          <li>
            <strong><code>mae_ridge</code></strong>: o MAE, em <code>te</code>, de um <code>Ridge(alpha=1.0)</code> treinado nas
            15 features de <code>tr</code>, sem padronizar;
          </li>
          <li>
            <strong><code>mase</code></strong>: <code>mae_ridge</code> dividido pelo MAE do baseline sazonal, que prevê
            <code>lag_7</code>, em todas as linhas de <code>tr</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import Ridge

          d = serie.set_index('data')
          f = pd.DataFrame(index=d.index)
        `,
        py`
          f['lag_7'] = s.shift(7)
          f['lag_14'] = s.shift(14)
          f['media_7'] = s.shift(7).rolling(7).mean()
          f['media_28'] = s.shift(7).rolling(28).mean()
          f['temp_c'] = d['temp_c']
          f['calor'] = (d['temp_c'] - 22).clip(lower=0)
          f['feriado'] = d['feriado']
          f['feriado_lag7'] = d['feriado'].shift(7)
          for k in range(7):
              f[f'dia_{k}'] = (f.index.dayofweek == k).astype(int)
          f['y'] = s
          f = f.dropna()

          COLS = [c for c in f.columns if c != 'y']
          tr, te = f[f.index < corte], f[f.index >= corte]
          ridge = Ridge(alpha=1.0).fit(tr[COLS], tr['y'])
          mae_ridge = mae(te['y'], ridge.predict(te[COLS]))
          mase = mae_ridge / mae(tr['y'], tr['lag_7'])
          print(f'Ridge: {mae_ridge:.1f} MWh | MASE: {mase:.3f} | razão contra a sazonal: {mae_ridge / mae_sazonal:.2f}')
        `,
      ),
      dica: "media_28 é s.shift(7).rolling(28).mean(). Num laço de k de 0 a 6, dia_k sai de f.index.dayofweek == k. A escala do MASE é mae(tr['y'], tr['lag_7']).",
      verificacao: py`
        ${REFEITO}
        _dia = pd.Timestamp('2025-06-30')
        _outras = [c for c in _cols if c not in ('lag_7', 'media_7', 'media_28')]
        _checar('as médias terminam no lag 7',
                lambda: _perto(f.loc[_dia, 'media_7'], _mwh['2025-06-17':'2025-06-23'].mean(), 1e-9)
                and _perto(f.loc[_dia, 'media_28'], _mwh['2025-05-27':'2025-06-23'].mean(), 1e-9))
        _checar('nenhuma feature usa os últimos 6 dias',
                lambda: _perto(f.loc[_dia, 'lag_7'], _mwh['2025-06-23']) and 'lag_1' not in f.columns)
        _checar('treino e teste separados no corte, sem NaN',
                lambda: tr.index.max() < corte <= te.index.min() and not f.isna().any().any() and len(te) == 61)
        _checar('o Ridge ganha da sazonal', lambda: mae_ridge < 0.8 * ${medidas.sazonal.teste})
        _checar('mase confere', lambda: _perto(mase, mae_ridge / (tr['y'] - tr['lag_7']).abs().mean(), 0.01))
        _checar('lag_14, a temperatura e o calendário conferem',
                lambda: np.allclose(f[_outras].astype(float), _f.loc[f.index, _outras]))
        _checar('em tr e em te, y é o consumo do dia',
                lambda: all(np.allclose(parte['y'], _mwh.loc[parte.index]) for parte in (tr, te)))
        _checar('mae_ridge confere',
                lambda: _perto(mae_ridge, _mae(_te['y'], _Ridge(alpha=1.0).fit(_tr[_cols], _tr['y']).predict(_te[_cols])), 0.06))
      `,
    },
    {
      titulo: 'Qual validação acredita no futuro',
      enunciado: html`
        <p>
          Será que um boosting faria melhor? A escolha do modelo deve sair só do treino, e para isso a validação precisa dizer a
          verdade. O esqueleto traz <code>hgb()</code>, que cria um boosting novo, e <code>cv_mae</code>, que recebe um divisor
          de folds e devolve o MAE médio desse boosting no treino. As features estão na lista <code>COLS</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>cv_kfold</code></strong>: o MAE médio com <code>KFold(5, shuffle=True, random_state=0)</code>;
          </li>
          <li><strong><code>cv_tempo</code></strong>: o MAE médio com <code>TimeSeriesSplit(5)</code>;</li>
          <li>
            <strong><code>mae_hgb</code></strong>: o MAE de verdade, em <code>te</code>, do boosting treinado em <code>tr</code>
            inteiro.
          </li>
        </ul>
        <p>Qual das duas validações chegou mais perto do que aconteceu?</p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import HistGradientBoostingRegressor
          from sklearn.model_selection import KFold, TimeSeriesSplit, cross_val_score

          def hgb():
              return HistGradientBoostingRegressor(max_iter=150, learning_rate=0.1, random_state=0)

          def cv_mae(divisor):
              notas = cross_val_score(hgb(), tr[COLS], tr['y'], cv=divisor, scoring='neg_mean_absolute_error')
              return -notas.mean()
        `,
        py`
          cv_kfold = cv_mae(KFold(5, shuffle=True, random_state=0))
          cv_tempo = cv_mae(TimeSeriesSplit(5))
          mae_hgb = mae(te['y'], hgb().fit(tr[COLS], tr['y']).predict(te[COLS]))
          print(f'K-Fold: {cv_kfold:.1f} | no tempo: {cv_tempo:.1f} | teste: {mae_hgb:.1f}')
        `,
      ),
      dica: "Passe cada divisor a cv_mae. Para o teste, ajuste hgb() em tr[COLS] e tr['y'] e compare a previsão de te[COLS] com te['y'].",
      verificacao: py`
        ${REF}
        _checar('o K-Fold embaralhado promete bem menos erro', lambda: cv_kfold < 0.7 * mae_hgb)
        _checar('o TimeSeriesSplit chega mais perto do teste',
                lambda: abs(cv_tempo - mae_hgb) < abs(cv_kfold - mae_hgb))
        _checar('no teste, o boosting perde do Ridge', lambda: mae_hgb > ${medidas.ridge.teste})
        _checar('cv_kfold e cv_tempo conferem',
                lambda: _perto(cv_kfold, ${medidas.boosting.kFold}, 1) and _perto(cv_tempo, ${medidas.boosting.noTempo}, 1.5))
        _checar('mae_hgb confere', lambda: _perto(mae_hgb, ${medidas.boosting.teste}, 1.5))
      `,
    },
    {
      titulo: 'Árvores não sobem escada',
      enunciado: html`
        <p>
          A fábrica cresce cerca de 12% ao ano e ganhou uma linha de produção em setembro. Uma árvore só devolve médias de
          valores que já viu, e por isso não acompanha um nível acima do treino. A saída é um <em>alvo relativo</em>: prever o
          consumo dividido por <code>media_28</code>, que já carrega o nível atual, e multiplicar de volta depois. Crie, sem
          arredondar:
        </p>
        <ul>
          <li>
            <strong><code>prever_rel(modelo, treino, alvo)</code></strong>: <code>treino</code> e <code>alvo</code> são pedaços
            de <code>f</code>. A função ajusta o modelo em <code>treino[COLS]</code> contra
            <code>treino['y'] / treino['media_28']</code> e devolve, em MWh, a previsão de cada linha de <code>alvo</code>;
          </li>
          <li>
            <strong><code>mae_hgb_rel</code></strong>: o MAE, em <code>te</code>, de <code>hgb()</code> treinado assim em
            <code>tr</code>;
          </li>
          <li><strong><code>mae_ridge_rel</code></strong>: o mesmo, com <code>Ridge(alpha=1.0)</code>;</li>
          <li>
            <strong><code>teto</code></strong>: a fração dos dias do teste, de 0 a 1, em que o consumo real passa do maior
            consumo do treino.
          </li>
        </ul>
      `,
      esqueleto: py`
        def prever_rel(modelo, treino, alvo):
            pass
      `,
      dica: "Ajuste o modelo na razão e devolva modelo.predict(alvo[COLS]) vezes alvo['media_28']. A média de uma comparação, como te['y'] > limite, é uma fração.",
      codigo: py`
        def prever_rel(modelo, treino, alvo):
            modelo.fit(treino[COLS], treino['y'] / treino['media_28'])
            return modelo.predict(alvo[COLS]) * alvo['media_28']

        mae_hgb_rel = mae(te['y'], prever_rel(hgb(), tr, te))
        mae_ridge_rel = mae(te['y'], prever_rel(Ridge(alpha=1.0), tr, te))
        teto = (te['y'] > tr['y'].max()).mean()
        print(f'dias acima de todo o treino: {teto:.0%}')
        print(f'boosting: {mae_hgb:.1f} -> {mae_hgb_rel:.1f} | Ridge: {mae_ridge:.1f} -> {mae_ridge_rel:.1f}')
      `,
      verificacao: py`
        ${REFEITO}
        _checar('parte do teste fica acima de tudo que o treino viu', lambda: teto > 0.05)
        _checar('o alvo relativo salva o boosting', lambda: mae_hgb_rel < ${medidas.boosting.teste} - 4)
        _checar('e melhora o Ridge também', lambda: mae_ridge_rel < ${medidas.ridge.teste} - 3)
        _checar('mae_ridge_rel confere', lambda: _perto(mae_ridge_rel, _mae(_te['y'], _rel(_tr, _te))))
        _checar('mae_hgb_rel confere', lambda: _perto(mae_hgb_rel, ${medidas.boosting.relativo}, 1.5))
        _checar('teto confere', lambda: _perto(teto, (_te['y'] > _tr['y'].max()).mean(), 0.005))
        _checar('prever_rel serve para outros pedaços de f',
                lambda: np.allclose(np.asarray(prever_rel(_Ridge(alpha=1.0), _tr.iloc[:300], _tr.iloc[300:320]), dtype=float),
                                    _rel(_tr.iloc[:300], _tr.iloc[300:320])))
      `,
    },
    {
      titulo: 'Quanta história usar',
      enunciado: html`
        <p>
          Depois de uma mudança como a linha nova, dá vontade de treinar só com os dados recentes. Mas, com o alvo relativo, o
          nível vem das médias. O que o modelo aprende é a semana, o calor e os feriados, e nada disso mudou. Faça a prova.
        </p>
        <p>
          Preencha o dicionário <strong><code>janelas</code></strong> com o MAE, em <code>te</code> e sem arredondar, do
          <code>Ridge(alpha=1.0)</code> relativo (<code>prever_rel</code>) treinado só nos últimos <code>dias</code> dias antes
          de <code>corte</code>. As chaves são os inteiros 90, 180, 365 e 730, mais o texto <code>'tudo'</code>, para o treino
          inteiro.
        </p>
        <p>
          Aqui o teste serve para entender o efeito. Se a ideia fosse escolher a janela, a escolha teria de sair de uma validação
          no tempo, dentro do treino.
        </p>
      `,
      ...continuar(
        py`
          janelas = {}
        `,
        py`
          for dias in (90, 180, 365, 730):
              recente = tr[tr.index >= corte - pd.Timedelta(days=dias)]
              janelas[dias] = mae(te['y'], prever_rel(Ridge(alpha=1.0), recente, te))
          janelas['tudo'] = mae_ridge_rel
          for chave, erro in janelas.items():
              print(f'{chave:>5}: {erro:.1f}')
        `,
      ),
      dica: "A janela é tr[tr.index >= corte - pd.Timedelta(days=dias)]. A chave 'tudo' usa tr inteiro.",
      verificacao: py`
        ${REFEITO}
        _erro = lambda dias: _mae(_te['y'], _rel(_tr.tail(dias), _te))
        _checar('as 5 janelas estão lá', lambda: set(janelas) == {90, 180, 365, 730, 'tudo'})
        _checar('a janela de 90 dias confere', lambda: _perto(janelas[90], _erro(90)))
        _checar('usar toda a história é o melhor', lambda: min(janelas, key=janelas.get) == 'tudo')
        _checar('90 dias é o pior', lambda: max(janelas, key=janelas.get) == 90)
        _checar('as outras janelas conferem',
                lambda: all(_perto(janelas[dias], _erro(dias), 0.06) for dias in (180, 365, 730))
                and _perto(janelas['tudo'], _erro(len(_tr)), 0.06))
      `,
    },
    {
      titulo: 'Um intervalo que cumpre o que promete',
      enunciado: html`
        <p>
          Quem compra energia precisa de uma faixa, e não só de um número. Monte um intervalo de 80% com os erros de um período
          de calibração. O esqueleto separa as últimas 8 semanas do treino em <code>cal</code> e o resto em <code>base</code>.
        </p>
        <ol>
          <li>Treine o <code>Ridge(alpha=1.0)</code> relativo só em <code>base</code> e preveja <code>cal</code>.</li>
          <li>
            Calcule as razões real ÷ previsto em <code>cal</code>. <strong><code>q10</code></strong> e
            <strong><code>q90</code></strong> são os quantis de 10% e de 90% delas, por <code>np.quantile</code>.
          </li>
          <li>
            <code>prev_te</code> (no esqueleto) é a previsão do teste, pelo modelo treinado em <code>tr</code> inteiro. A faixa
            vai de <code>prev_te * q10</code> a <code>prev_te * q90</code>, com as pontas.
            <strong><code>cobertura</code></strong> é a fração dos dias do teste que caem nela, de 0 a 1 e sem arredondar.
          </li>
          <li>
            Para comparar, <strong><code>cobertura_abs</code></strong> é a mesma fração numa faixa em MWh: os quantis de 10% e de
            90% das diferenças real − previsto em <code>cal</code>, somados a <code>prev_te</code>.
          </li>
        </ol>
        <p>
          Leia o resultado com cuidado: em 61 dias, cada um vale 1,6 ponto de cobertura. O artigo repete a conta em 200 fábricas
          e mostra quando a vantagem das razões é para valer.
        </p>
      `,
      ...continuar(
        py`
          ini_cal = corte - pd.Timedelta(days=56)
          base, cal = tr[tr.index < ini_cal], tr[tr.index >= ini_cal]
          prev_te = prever_rel(Ridge(alpha=1.0), tr, te)
        `,
        py`
          prev_cal = prever_rel(Ridge(alpha=1.0), base, cal)
          q10, q90 = np.quantile(cal['y'] / prev_cal, [0.1, 0.9])
          cobertura = te['y'].between(prev_te * q10, prev_te * q90).mean()

          a10, a90 = np.quantile(cal['y'] - prev_cal, [0.1, 0.9])
          cobertura_abs = te['y'].between(prev_te + a10, prev_te + a90).mean()
          print(f'faixa relativa: de {q10:.3f} a {q90:.3f} vezes a previsão, cobre {cobertura:.0%}')
          print(f'faixa em MWh: de {a10:+.1f} a {a90:+.1f}, cobre {cobertura_abs:.0%}')
        `,
      ),
      dica: "prever_rel(Ridge(alpha=1.0), base, cal) prevê a calibração. te['y'].between(baixo, alto) diz, dia a dia, se o real caiu na faixa, e a média disso é a cobertura.",
      verificacao: py`
        ${REFEITO}
        _cal, _prev_cal, _prev_te = _tr['y'].tail(56), _rel(_tr.iloc[:-56], _tr.tail(56)), _rel(_tr, _te)
        _cobre = lambda baixo, alto: np.mean((_te['y'] >= baixo) & (_te['y'] <= alto))
        _quantis = np.quantile(_cal / _prev_cal, [0.1, 0.9])
        _checar('q10 abaixo de 1 e q90 acima', lambda: q10 < 1 < q90)
        _checar('a faixa relativa cobre perto de 80%', lambda: 0.74 <= cobertura <= 0.88)
        _checar('e cobre mais que a faixa em MWh', lambda: cobertura > cobertura_abs)
        _checar('cobertura confere',
                lambda: any(_perto(cobertura, _cobre(_prev_te * a, _prev_te * b)) for a, b in (_quantis, (q10, q90))))
        _checar('q10 e q90 são os quantis de real ÷ previsto em cal, com o modelo treinado só em base, e não mudam depois',
                lambda: np.allclose([q10, q90], _quantis, rtol=0, atol=1e-3))
        _checar('cobertura_abs confere',
                lambda: _perto(cobertura_abs,
                               _cobre(*[_prev_te + a for a in np.quantile(_cal - _prev_cal, [0.1, 0.9])]), 0.005))
      `,
    },
  ],
});
