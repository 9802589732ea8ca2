/*
 * Builds an eight-step Python exercise on training-serving skew, with statements, solutions, hints
 * and checks all passed to montarProjeto. The setup simulates card purchases and fraud bursts, and
 * the first step turns them into four features seen from a reference instant. Later steps shift
 * that instant to midnight or to a refresh cycle, then compare the results with a rewritten
 * service and a shared feature store. Python sources are template strings, so constants and
 * snippets are spliced in as text before anything runs. The exported measurements feed several
 * checks, so changing the simulation, features or model settings means measuring them again.
 */
import { continuar, montarProjeto, REF as PERTO, RNG } from '../../ml/projetos/montar';
import { codigo, html, py } from '../../texto';

/** O que o artigo, as questões e as checagens citam do projeto. */
export const medidas = {
  transacoes: 81_206,
  fraudes: 825,
  /** A AUC com as features no instante certo, e o peso das compras em 24 h nesse modelo. */
  certo: { auc: 0.932, peso: 2.6 },
  vazado: { offline: 0.971, servido: 0.904, peso: 6.2 },
  /** A AUC do modelo exato e a do treinado com a defasagem, pelas horas entre dois recálculos da loja. */
  defasagem: {
    0: { servido: 0.932, alinhado: 0.932 },
    1: { servido: 0.921, alinhado: 0.924 },
    6: { servido: 0.878, alinhado: 0.895 },
    24: { servido: 0.748, alinhado: 0.851 },
  },
  /** O mesmo modelo e o mesmo limiar, com as features do treino e com as do serviço reescrito. */
  offline: { auc: 0.932, alertasPorDia: 35, precisao: 0.389, semHistoricoAlertadas: 0 },
  servico: { auc: 0.939, alertasPorDia: 58, precisao: 0.273, semHistoricoAlertadas: 94 },
  /** A fração das linhas em que o log do serviço difere do recálculo. */
  diferencas: { n_24h: 1, media_30d: 0.0049, razao_valor: 0.0049, horas_desde_ultima: 0.0046 },
  /** As compras do teste sem histórico em 30 dias; `primeiras` são as que estreiam o cartão. */
  semHistorico: { compras: 110, primeiras: 104, fraudes: 2 },
  loja: { auc: 0.924, alertas: 0.023 },
};

/**
 * Every window search relies on the sort by card, then hour, which makes CHAVE ascending. For card
 * 7 at hour 10, the 24-hour window starts at key 699986, still above card 6's keys near 601440, so
 * it cannot reach the other card. ACUM starts with 0.0 so that ACUM[j] - ACUM[i] also works when i
 * is 0. The model helpers call _matriz, so rebinding matriz later leaves them unchanged. In
 * fim_do_dia, a purchase exactly at hour 48 gives 72, not 48, because midnight belongs to the day
 * it opens.
 */
const SETUP = py`
  import zlib

  import numpy as np
  from sklearn.linear_model import LogisticRegression
  from sklearn.metrics import roc_auc_score


  ${RNG}


  # O tempo se conta em horas, desde o começo do dia 0.
  N_CARTOES = 1500
  DIAS = 60


  def _gerar():
      r = _rng('cartoes')
      fim = DIAS * 24
      taxa = r.gamma(2.0, 0.5, N_CARTOES)  # compras por dia
      entrada = np.where(r.rand(N_CARTOES) < 0.15, r.uniform(30, 55, N_CARTOES) * 24, 0.0)
      tipico = np.exp(r.normal(4.5, 0.6, N_CARTOES))
      partes = []
      for c in range(N_CARTOES):
          n = r.poisson(taxa[c] * (fim - entrada[c]) / 24)
          horas = r.uniform(entrada[c], fim, n)
          valores = tipico[c] * np.exp(r.normal(0, 0.5, n))
          partes.append((np.full(n, c), horas, valores, np.full(n, 0)))
      for c in r.choice(N_CARTOES, 90, replace=False):  # as rajadas de fraude
          t0 = r.uniform(max(entrada[c], 240), fim - 30)
          n = r.randint(3, 16)
          horas = t0 + np.cumsum(r.exponential(1.5, n))
          valores = tipico[c] * np.exp(r.normal(1.0, 0.6, n))
          partes.append((np.full(n, c), horas, valores, np.full(n, 1)))
      cartao, hora, valor, fraude = map(np.concatenate, zip(*partes))
      ordem = np.lexsort((hora, cartao))
      return cartao[ordem], hora[ordem].round(4), valor[ordem].round(2), fraude[ordem]


  TX_CARTAO, TX_HORA, TX_VALOR, TX_FRAUDE = _gerar()

  # Nenhuma hora chega a _BIG, então as chaves de dois cartões nunca se misturam.
  _BIG = 1e5
  CHAVE = TX_CARTAO * _BIG + TX_HORA
  ACUM = np.concatenate([[0.0], np.cumsum(TX_VALOR)])

  # Os dias 0 a 19 servem só de histórico.
  _TR = (TX_HORA >= 20 * 24) & (TX_HORA < 45 * 24)
  _TE = TX_HORA >= 45 * 24
  TREINO = (TX_CARTAO[_TR], TX_HORA[_TR], TX_VALOR[_TR])
  TESTE = (TX_CARTAO[_TE], TX_HORA[_TE], TX_VALOR[_TE])
  Y_TREINO, Y_TESTE = TX_FRAUDE[_TR], TX_FRAUDE[_TE]

  NOMES = ['n_24h', 'media_30d', 'razao_valor', 'horas_desde_ultima']


  def matriz(F):
      """As quatro features em escala logarítmica, com os valores padrão de quem não tem histórico."""
      return np.column_stack([
          np.log1p(F['n_24h']),
          np.log(np.nan_to_num(F['media_30d'], nan=90.0)),
          np.log(np.nan_to_num(F['razao_valor'], nan=1.0)),
          np.log1p(np.maximum(np.nan_to_num(F['horas_desde_ultima'], nan=720.0), 0)),
      ])


  _matriz = matriz


  def treinar(F, y):
      return LogisticRegression(max_iter=2000).fit(_matriz(F), y)


  def prever(modelo, F):
      return modelo.predict_proba(_matriz(F))[:, 1]


  def fim_do_dia(t):
      return (np.floor(t / 24) + 1) * 24
`;

/**
 * Spliced at the top of each step's checks, it keeps the imported helper code and adds an array
 * comparison. equal_nan matters because NaN is the legitimate value for a card without history,
 * and a plain comparison would reject two matching NaN. The conversion to float lets lists,
 * integer counts and arrays be compared alike. The 1e-9 tolerances absorb the rounding left when a
 * window sum comes from subtracting two cumulative totals while the check averages the raw values
 * directly; a strict equality would fail there on correct answers.
 */
const REF = py`
  ${PERTO}

  def _igual(a, b):
      return np.allclose(np.asarray(a, float), np.asarray(b, float), rtol=1e-9, atol=1e-9, equal_nan=True)
`;

/** A margem de uma AUC conferida com `medidas`: cobre o arredondamento e a versão do otimizador. */
const MARGEM = 0.0012;

/**
 * Both the statement and the solution of the skew step use this text, so the function shown and
 * the one run stay identical. Its differences from training are intended, and later checks depend
 * on them. The mean is filled before the ratio is computed, so an 80.00 purchase without history
 * gets a ratio of 80 / 1.0 = 80, while matriz would have used 1. With no NaN left, the defaults in
 * matriz never apply. The count shifts on every row; the other three change only where history is
 * absent. F_TESTE is untouched because features builds new arrays.
 */
const SERVICO = py`
  def servico_features(cs, ts, vs):
      F = features(cs, ts, vs)
      # a janela incluiu a transação atual
      F['n_24h'] = F['n_24h'] + 1
      # sem histórico virou 1.0
      F['media_30d'] = np.nan_to_num(F['media_30d'], nan=1.0)
      F['razao_valor'] = vs / F['media_30d']
      # sem histórico virou 0
      F['horas_desde_ultima'] = np.nan_to_num(
          F['horas_desde_ultima'], nan=0.0)
      return F
`;

/** Uma coluna de `medidas.defasagem`, como um dicionário do Python. */
const porDefasagem = (coluna: 'servido' | 'alinhado') =>
  `{${Object.entries(medidas.defasagem)
    .map(([horas, aucs]) => `${horas}: ${aucs[coluna]}`)
    .join(', ')}}`;

/**
 * Step order matters: later code reuses names from earlier solutions, such as features, F_TESTE,
 * MODELO, LIMIAR, F_SERVICO and comparar. Windows include their start and exclude ref, so a
 * purchase never counts itself when ref is its own hour. In asof, side='right' minus 1 accepts a
 * snapshot at the same hour: card 7 at 48.0 gets row 7 * 61 + 2 = 429, and at 47.9 row 428. The
 * store fills the ratio's NaN with its own default after features has divided, so a missing mean
 * yields 1.0 rather than value / 90. With frescor 6, hour 47.9 reads the state at 42.
 */
export default montarProjeto({
  prefixo: 'pskw',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Features no instante certo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> você cuida do modelo de fraude de uma emissora de cartões. São 60 dias de compras
          simuladas, de 1.500 cartões. A fraude vem em rajadas: várias compras caras em poucas horas. Você vai montar as
          features e depois caçar cada diferença entre o que o modelo vê no treino e o que recebe em produção.
        </p>
        <p>O tempo se conta em horas, de 0 a 1.440. Já existem <code>np</code>, <code>roc_auc_score</code> e:</p>
        <ul>
          <li>
            <code>TX_CARTAO</code>, <code>TX_HORA</code>, <code>TX_VALOR</code> e <code>TX_FRAUDE</code>: arrays com todas
            as transações, ordenadas por cartão e, dentro dele, por hora;
          </li>
          <li>
            <code>CHAVE</code> = <code>TX_CARTAO * _BIG + TX_HORA</code>, com <code>_BIG</code> = 100.000: um número por
            transação, em ordem crescente, bom para <code>np.searchsorted</code>;
          </li>
          <li>
            <code>ACUM</code>, a soma acumulada dos valores: as transações das posições i a j − 1 somam
            <code>ACUM[j] - ACUM[i]</code>;
          </li>
          <li>
            <code>TREINO</code> (dias 20 a 44) e <code>TESTE</code> (dias 45 a 59), tuplas (cartões, horas, valores), com os
            rótulos em <code>Y_TREINO</code> e <code>Y_TESTE</code>;
          </li>
          <li>
            <code>treinar(F, y)</code>, que ajusta uma regressão logística a um dicionário de features, e
            <code>prever(modelo, F)</code>, que dá as probabilidades de fraude. As duas passam por <code>matriz(F)</code>,
            que troca cada NaN por um valor padrão e tira logaritmos.
          </li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> as features de uma transação de hora t e valor v só usam o que o cartão fez
          <em>estritamente antes</em> de um instante de referência, <code>ref</code>. Os nomes estão em <code>NOMES</code>:
        </p>
        <ul>
          <li><code>n_24h</code>: quantas transações do cartão há em [ref − 24, ref);</li>
          <li>
            <code>media_30d</code>: o valor médio das transações do cartão em [ref − 720, ref), ou NaN se não há nenhuma;
          </li>
          <li><code>razao_valor</code>: v dividido por <code>media_30d</code>;</li>
          <li>
            <code>horas_desde_ultima</code>: t menos a hora da última transação do cartão antes de ref, por mais antiga que
            seja, ou NaN se não há nenhuma.
          </li>
        </ul>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>features(cs, ts, vs, ref=None)</code></strong>: recebe arrays de cartões, horas e valores e devolve
            um dicionário do nome para o array da feature. <code>ref</code> é um array com um instante por transação; sem
            ele, vale <code>ts</code>. São dezenas de milhares de linhas, então evite um laço sobre elas;
          </li>
          <li>
            <strong><code>F_TREINO</code></strong> e <strong><code>F_TESTE</code></strong>: <code>features(*TREINO)</code> e
            <code>features(*TESTE)</code>;
          </li>
          <li><strong><code>MODELO</code></strong>: <code>treinar(F_TREINO, Y_TREINO)</code>;</li>
          <li><strong><code>auc_certo</code></strong>: a AUC dele no teste, por <code>roc_auc_score</code>.</li>
        </ul>
      `,
      ...continuar(
        py`
          print(len(TX_HORA), 'transações | fraude:', TX_FRAUDE.mean().round(4))
          print(TX_CARTAO[:5], TX_HORA[:5], TX_VALOR[:5])
        `,
        py`
          def features(cs, ts, vs, ref=None):
              if ref is None:
                  ref = ts
              # As transações de uma janela ocupam as posições de inicio a fim - 1.
              fim = np.searchsorted(CHAVE, cs * _BIG + ref)
              inicio_24h = np.searchsorted(CHAVE, cs * _BIG + ref - 24)
              inicio_30d = np.searchsorted(CHAVE, cs * _BIG + ref - 720)
              n_30d = fim - inicio_30d
              soma_30d = ACUM[fim] - ACUM[inicio_30d]
              media = np.where(n_30d > 0, soma_30d / np.maximum(n_30d, 1), np.nan)
              anterior = np.maximum(fim - 1, 0)
              tem_anterior = (fim > 0) & (TX_CARTAO[anterior] == cs)
              return {
                  'n_24h': (fim - inicio_24h).astype(float),
                  'media_30d': media,
                  'razao_valor': vs / media,
                  'horas_desde_ultima': np.where(tem_anterior, ts - TX_HORA[anterior], np.nan),
              }

          F_TREINO = features(*TREINO)
          F_TESTE = features(*TESTE)
          MODELO = treinar(F_TREINO, Y_TREINO)
          auc_certo = roc_auc_score(Y_TESTE, prever(MODELO, F_TESTE))
          print(round(auc_certo, 4))
          print({nome: F_TESTE[nome][:5].round(2).tolist() for nome in NOMES})
        `,
      ),
      dica: 'fim = np.searchsorted(CHAVE, cs * _BIG + ref) é a posição logo depois da última transação anterior a ref. A mesma busca com ref - 24 dá o começo da janela. A contagem é a diferença das posições, e a soma, uma diferença de ACUM. A última transação fica em fim - 1, se for do mesmo cartão.',
      verificacao: py`
        ${REF}

        # As features de uma transação direto dos dados, sem buscas nem somas acumuladas.
        def _bruto(c, t, v, ref):
            antes = (TX_CARTAO == c) & (TX_HORA < ref)
            horas, valores = TX_HORA[antes], TX_VALOR[antes]
            no_mes = valores[horas >= ref - 720]
            media = no_mes.mean() if len(no_mes) else np.nan
            return [float((horas >= ref - 24).sum()), media, v / media, t - horas.max() if len(horas) else np.nan]

        _amostra = np.random.RandomState(3).choice(len(Y_TESTE), 150, replace=False)
        _cs, _ts, _vs = TESTE
        _bate = lambda F, i, ref: _igual([F[n][i] for n in NOMES], _bruto(_cs[i], _ts[i], _vs[i], ref))
        # A estreia de um cartão e a volta depois de 30 dias são raras demais para cair na amostra.
        _raras = np.flatnonzero((np.diff(CHAVE, prepend=-_BIG) > 720)[_TE])
        _checar('as quatro features batem com a conta direta em 150 transações',
                lambda: all(_bate(F_TESTE, i, _ts[i]) for i in _amostra))
        _checar('a transação atual não entra na contagem', lambda: np.min(F_TESTE['n_24h']) == 0)
        _checar('o modelo separa bem fraude de compra normal', lambda: auc_certo > 0.9)
        _checar('F_TESTE confere nas compras sem histórico em 30 dias',
                lambda: all(_bate(F_TESTE, i, _ts[i]) for i in _raras))

        def _confere_com_ref():
            cs, ts, vs = (coluna[_amostra[:20]] for coluna in TESTE)
            F = features(cs, ts, vs, ref=ts - 30)
            return all(_igual([F[n][i] for n in NOMES], _bruto(cs[i], ts[i], vs[i], ts[i] - 30)) for i in range(20))

        _checar('features confere com um ref anterior à transação', _confere_com_ref)
        _checar('F_TREINO confere',
                lambda: all(_igual(F_TREINO[n], valores) for n, valores in features(*TREINO).items() if n in NOMES))
        _checar('auc_certo confere',
                lambda: _perto(auc_certo, ${medidas.certo.auc}, ${MARGEM})
                and _perto(auc_certo, roc_auc_score(Y_TESTE, prever(MODELO, F_TESTE)), 1e-3))

        def _confere_nas_pontas():
            # Numa hora cheia, somar e subtrair a largura da janela não deixa erro de arredondamento.
            cheias = np.flatnonzero(TX_HORA % 1 == 0)
            cs, vs = np.repeat(TX_CARTAO[cheias], 3), np.repeat(TX_VALOR[cheias], 3)
            ts = (TX_HORA[cheias, None] + [0, 24, 720]).ravel()
            F = features(cs, ts, vs)
            return all(_igual([F[n][i] for n in NOMES], _bruto(cs[i], ts[i], vs[i], ts[i])) for i in range(len(ts)))

        _checar('features confere nas pontas: a janela inclui o começo e exclui o fim', _confere_nas_pontas)
      `,
    },
    {
      titulo: 'O vazamento do fim do dia',
      enunciado: html`
        <p>
          No banco de dados da empresa, a tabela de features é calculada uma vez por dia, à meia-noite. Um jeito comum de
          montar o treino é juntar cada transação com a linha da sua data. Só que essa linha foi calculada no
          <em>fim</em> daquele dia: inclui a própria transação e tudo o que veio depois, até a meia-noite.
        </p>
        <p>
          Cometa esse erro de propósito. Monte as features do treino e as do teste com <code>ref = fim_do_dia(t)</code>, a
          meia-noite que fecha o dia de cada transação. A função já existe e aceita arrays. Crie:
        </p>
        <ul>
          <li><strong><code>modelo_vazado</code></strong>: o modelo treinado com essas features;</li>
          <li>
            <strong><code>auc</code></strong>: um dicionário com três AUCs, todas no teste:
            <ul>
              <li><code>'certo'</code>: a da etapa 1;</li>
              <li>
                <code>'vazado no teste offline'</code>: a do modelo vazado com as features vazadas, como a mediria quem o
                treinou;
              </li>
              <li>
                <code>'vazado servido'</code>: a do modelo vazado com as features que o serviço tem de verdade, as da
                etapa 1.
              </li>
            </ul>
          </li>
        </ul>
        <p>Compare também o <code>coef_</code> dos dois modelos. Em que feature o vazado apostou?</p>
      `,
      esqueleto: '',
      codigo: py`
        Fv_treino = features(*TREINO, ref=fim_do_dia(TREINO[1]))
        Fv_teste = features(*TESTE, ref=fim_do_dia(TESTE[1]))
        modelo_vazado = treinar(Fv_treino, Y_TREINO)
        auc = {
            'certo': auc_certo,
            'vazado no teste offline': roc_auc_score(Y_TESTE, prever(modelo_vazado, Fv_teste)),
            'vazado servido': roc_auc_score(Y_TESTE, prever(modelo_vazado, F_TESTE)),
        }
        print({nome: round(float(valor), 4) for nome, valor in auc.items()})
        print('coeficientes certo', MODELO.coef_[0].round(2), 'vazado', modelo_vazado.coef_[0].round(2))
      `,
      dica: 'As horas do treino são TREINO[1]. As features vazadas dele saem de features(*TREINO, ref=fim_do_dia(TREINO[1])); faça o mesmo com o teste.',
      verificacao: py`
        ${REF}
        _checar('offline, o vazado parece melhor que o certo',
                lambda: auc['vazado no teste offline'] > auc['certo'] + 0.02)
        _checar('servido, ele é pior', lambda: auc['vazado servido'] < auc['certo'] - 0.01)
        _checar('auc confere',
                lambda: _perto(auc['certo'], ${medidas.certo.auc}, ${MARGEM})
                and _perto(auc['vazado no teste offline'], ${medidas.vazado.offline}, ${MARGEM})
                and _perto(auc['vazado servido'], ${medidas.vazado.servido}, ${MARGEM})
                and _perto(auc['vazado servido'], roc_auc_score(Y_TESTE, prever(modelo_vazado, features(*TESTE))), 1e-3))
      `,
    },
    {
      titulo: 'O join as-of com snapshots',
      enunciado: html`
        <p>
          A tabela diária não tem culpa. Cada linha dela é um <em>snapshot</em>, um retrato do cartão à meia-noite. O erro
          foi escolher o retrato errado. O certo é o <strong>join as-of</strong>, ou no ponto no tempo: para cada transação,
          a linha mais recente do cartão com hora <em>menor ou igual</em> à dela. Crie:
        </p>
        <ul>
          <li>
            <strong><code>SNAP</code></strong>: um dicionário de arrays, com uma linha por cartão (de 0 a
            <code>N_CARTOES - 1</code>) e por meia-noite h de <code>HORAS</code>, ordenado por cartão e hora. As colunas:
            <ul>
              <li><code>cartao</code> e <code>hora</code>;</li>
              <li><code>n_24h</code>: quantas transações há em [h − 24, h);</li>
              <li><code>soma_30d</code> e <code>n_30d</code>: a soma dos valores e a contagem em [h − 720, h);</li>
              <li><code>ultima</code>: a hora da última transação do cartão antes de h, ou NaN;</li>
            </ul>
          </li>
          <li>
            <strong><code>asof(cs, ts)</code></strong>: devolve um array com o índice, em <code>SNAP</code>, da linha certa
            para cada transação;
          </li>
          <li>
            <strong><code>features_snapshot(cs, ts, vs, data_da_transacao=False)</code></strong>: o dicionário das quatro
            features, tiradas da linha as-of, com os mesmos NaN da etapa 1. Com <code>data_da_transacao=True</code>, usa a
            linha de <code>fim_do_dia(ts)</code>: é o join ingênuo da etapa 2. Nos dois casos,
            <code>horas_desde_ultima</code> é <code>ts</code> menos <code>ultima</code>;
          </li>
          <li><strong><code>Fs_teste</code></strong>: <code>features_snapshot(*TESTE)</code>.</li>
        </ul>
      `,
      ...continuar(
        py`
          HORAS = np.arange(DIAS + 1) * 24.0  # as 61 meias-noites: 0, 24, ..., 1440
        `,
        py`
          def montar_snapshots():
              cartao = np.repeat(np.arange(N_CARTOES, dtype=float), len(HORAS))
              hora = np.tile(HORAS, N_CARTOES)
              chave = cartao * _BIG + hora
              fim = np.searchsorted(CHAVE, chave)
              inicio_24h = np.searchsorted(CHAVE, chave - 24)
              inicio_30d = np.searchsorted(CHAVE, chave - 720)
              anterior = np.maximum(fim - 1, 0)
              tem_anterior = (fim > 0) & (TX_CARTAO[anterior] == cartao)
              return {
                  'cartao': cartao,
                  'hora': hora,
                  'n_24h': (fim - inicio_24h).astype(float),
                  'soma_30d': ACUM[fim] - ACUM[inicio_30d],
                  'n_30d': fim - inicio_30d,
                  'ultima': np.where(tem_anterior, TX_HORA[anterior], np.nan),
              }

          SNAP = montar_snapshots()

          def asof(cs, ts):
              chave = SNAP['cartao'] * _BIG + SNAP['hora']
              return np.searchsorted(chave, cs * _BIG + ts, side='right') - 1

          def features_snapshot(cs, ts, vs, data_da_transacao=False):
              linha = asof(cs, fim_do_dia(ts) if data_da_transacao else ts)
              n_30d = SNAP['n_30d'][linha]
              media = np.where(n_30d > 0, SNAP['soma_30d'][linha] / np.maximum(n_30d, 1), np.nan)
              return {
                  'n_24h': SNAP['n_24h'][linha],
                  'media_30d': media,
                  'razao_valor': vs / media,
                  'horas_desde_ultima': ts - SNAP['ultima'][linha],
              }

          Fs_teste = features_snapshot(*TESTE)
          print(len(SNAP['hora']), 'linhas')
          print({nome: Fs_teste[nome][:5].round(2).tolist() for nome in NOMES})
        `,
      ),
      dica: "np.repeat repete cada cartão 61 vezes, e np.tile repete HORAS 1.500 vezes. As colunas saem das mesmas buscas da etapa 1. No as-of, procure cs * _BIG + ts na chave de SNAP, com side='right', e subtraia 1.",
      verificacao: py`
        ${REF}
        _mesmas = lambda F, G: all(_igual(F[n], G[n]) for n in NOMES)
        _checar('o as-of é o estado da meia-noite anterior',
                lambda: _mesmas(Fs_teste, features(*TESTE, ref=np.floor(TESTE[1] / 24) * 24)))
        _checar('o join pela data da transação reproduz o vazamento',
                lambda: _mesmas(features_snapshot(*TESTE, data_da_transacao=True),
                                features(*TESTE, ref=fim_do_dia(TESTE[1]))))
        _checar('a linha as-of nunca é do futuro',
                lambda: np.all(np.asarray(SNAP['hora'])[asof(TESTE[0], TESTE[1])] <= TESTE[1]))
        _checar('asof confere, também numa transação feita à meia-noite em ponto',
                lambda: _igual(asof(np.array([0, 7, 7, 1499]), np.array([0.0, 47.9, 48.0, 1439.0])),
                               [0, 7 * 61 + 1, 7 * 61 + 2, 1499 * 61 + 59]))
      `,
    },
    {
      titulo: 'Quão fresca é a loja online',
      enunciado: html`
        <p>
          Mesmo sem vazamento, sobra a defasagem. A <em>loja online</em>, de onde o serviço lê as features, só as recalcula a
          cada H horas. Uma transação de hora t recebe o estado do último ciclo: <code>ref = floor(t / H) * H</code>. H = 0
          quer dizer tempo real, isto é, <code>ref = t</code>.
        </p>
        <p>Crie dois dicionários, com as chaves H = 0, 1, 6 e 24. Os dois medem a AUC no teste com as features defasadas:</p>
        <ul>
          <li>
            <strong><code>auc_servido</code></strong>: a do <code>MODELO</code>, que foi treinado com as features exatas;
          </li>
          <li>
            <strong><code>auc_alinhado</code></strong>: a de um modelo novo, treinado com a mesma defasagem H.
          </li>
        </ul>
        <p>Antes de rodar, dê um palpite: treinar com a defasagem devolve tudo o que ela tirou?</p>
      `,
      esqueleto: '',
      codigo: py`
        def ref_de(t, H):
            return t if H == 0 else np.floor(t / H) * H

        auc_servido, auc_alinhado = {}, {}
        for H in [0, 1, 6, 24]:
            Fd_teste = features(*TESTE, ref=ref_de(TESTE[1], H))
            Fd_treino = features(*TREINO, ref=ref_de(TREINO[1], H))
            auc_servido[H] = roc_auc_score(Y_TESTE, prever(MODELO, Fd_teste))
            auc_alinhado[H] = roc_auc_score(Y_TESTE, prever(treinar(Fd_treino, Y_TREINO), Fd_teste))
        print('servido ', {H: round(float(valor), 4) for H, valor in auc_servido.items()})
        print('alinhado', {H: round(float(valor), 4) for H, valor in auc_alinhado.items()})
      `,
      dica: 'Escreva ref_de(t, H), que devolve t quando H é 0 e np.floor(t / H) * H nos outros casos. Passe o resultado como ref para features, no treino e no teste.',
      verificacao: py`
        ${REF}
        _confere = lambda aucs, certas: all(_perto(aucs[H], certas[H], ${MARGEM}) for H in certas)
        _checar('em tempo real, nada muda', lambda: _perto(auc_servido[0], ${medidas.certo.auc}, ${MARGEM}))
        _checar('com um dia de defasagem, o modelo exato perde mais de 10 pontos de AUC',
                lambda: auc_servido[24] < auc_servido[0] - 0.10)
        _checar('treinar com a mesma defasagem recupera parte',
                lambda: all(auc_alinhado[H] > auc_servido[H] for H in (6, 24)))
        _checar('mas nada substitui o frescor', lambda: auc_alinhado[24] < auc_alinhado[0] - 0.05)
        _checar('auc_servido confere', lambda: _confere(auc_servido, ${porDefasagem('servido')}))
        _checar('auc_alinhado confere', lambda: _confere(auc_alinhado, ${porDefasagem('alinhado')}))
      `,
    },
    {
      titulo: 'O skew de código e o limiar',
      enunciado: html`
        <p>
          Outro time reescreveu o serviço em outra linguagem, a partir da descrição das features. Em Python, o que ele faz é
          isto. Copie a função para o seu código:
        </p>
        ${codigo(SERVICO)}
        <p>
          O alerta de fraude dispara quando a probabilidade é <em>maior</em> que um limiar, escolhido para marcar 2% das
          transações do treino. O modelo e o limiar são os mesmos dos dois lados. Crie:
        </p>
        <ul>
          <li>
            <strong><code>LIMIAR</code></strong>: o quantil 0,98 (<code>np.quantile</code>) das previsões do
            <code>MODELO</code> em <code>F_TREINO</code>;
          </li>
          <li><strong><code>F_SERVICO</code></strong>: <code>servico_features(*TESTE)</code>;</li>
          <li>
            três dicionários, cada um com as chaves <code>'offline'</code> (o modelo recebe <code>F_TESTE</code>) e
            <code>'servico'</code> (recebe <code>F_SERVICO</code>):
            <ul>
              <li><strong><code>auc_cod</code></strong>: a AUC;</li>
              <li><strong><code>taxa_alerta</code></strong>: a fração das transações que disparam o alerta, de 0 a 1;</li>
              <li><strong><code>precisao</code></strong>: a fração dos alertas que eram fraude, de 0 a 1.</li>
            </ul>
          </li>
        </ul>
        <p>Um painel que só mostrasse a AUC perceberia alguma coisa?</p>
      `,
      esqueleto: '',
      codigo: py`
        ${SERVICO}

        LIMIAR = float(np.quantile(prever(MODELO, F_TREINO), 0.98))
        F_SERVICO = servico_features(*TESTE)
        auc_cod, taxa_alerta, precisao = {}, {}, {}
        for lado, F in [('offline', F_TESTE), ('servico', F_SERVICO)]:
            p = prever(MODELO, F)
            alerta = p > LIMIAR
            auc_cod[lado] = float(roc_auc_score(Y_TESTE, p))
            taxa_alerta[lado] = float(alerta.mean())
            precisao[lado] = float(Y_TESTE[alerta].mean())
        print('limiar', round(LIMIAR, 4))
        print('AUC', auc_cod)
        print('alertas', taxa_alerta)
        print('precisão', precisao)
      `,
      dica: 'Com p = prever(MODELO, F), a máscara dos alertas é p > LIMIAR. A taxa é a média da máscara, e a precisão, a média de Y_TESTE nas linhas marcadas.',
      verificacao: py`
        ${REF}
        _limiar = np.quantile(prever(MODELO, F_TREINO), 0.98)

        def _lado_confere(lado, F):
            p = prever(MODELO, F)
            return (_perto(auc_cod[lado], roc_auc_score(Y_TESTE, p), 1e-3)
                    and _perto(taxa_alerta[lado], (p > _limiar).mean(), 6e-4)
                    and _perto(precisao[lado], Y_TESTE[p > _limiar].mean(), 5e-3))

        _checar('a AUC quase não muda', lambda: abs(auc_cod['servico'] - auc_cod['offline']) < 0.02)
        _checar('mas o serviço alerta bem mais', lambda: taxa_alerta['servico'] > 1.3 * taxa_alerta['offline'])
        _checar('e a precisão dos alertas cai', lambda: precisao['servico'] < precisao['offline'] - 0.05)
        _checar('LIMIAR confere: vem das previsões do treino', lambda: _perto(LIMIAR, _limiar, 2e-4))
        _checar('auc_cod, taxa_alerta e precisao conferem',
                lambda: _lado_confere('offline', F_TESTE) and _lado_confere('servico', F_SERVICO)
                and _perto(precisao['servico'], ${medidas.servico.precisao}, 5e-3))
      `,
    },
    {
      titulo: 'Achar o skew no log do serviço',
      enunciado: html`
        <p>
          Na vida real, ninguém lê linha por linha o código do outro time. A prática é outra. O serviço grava num log as
          features que usou em cada requisição. Depois, você as recalcula com o código do treino, para as mesmas transações,
          e compara. Aqui, o log é <code>F_SERVICO</code>, e o recálculo, <code>F_TESTE</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>comparar(servido, recalculado, rtol=1e-6)</code></strong>: devolve um dicionário de cada nome de
            <code>NOMES</code> para a fração das linhas (de 0 a 1) em que os dois valores diferem por mais que a tolerância
            relativa <code>rtol</code>. Dois NaN são iguais; um NaN e um número são diferentes;
          </li>
          <li><strong><code>diferencas</code></strong>: <code>comparar(F_SERVICO, F_TESTE)</code>;</li>
          <li>
            <strong><code>com_skew</code></strong>: a lista das features com alguma diferença, na ordem de
            <code>NOMES</code>.
          </li>
        </ul>
        <p>As frações são pistas. Que tipo de erro atinge todas as linhas? E que tipo atinge só umas poucas?</p>
      `,
      esqueleto: '',
      codigo: py`
        def comparar(servido, recalculado, rtol=1e-6):
            return {
                nome: float(np.mean(~np.isclose(servido[nome], recalculado[nome], rtol=rtol, equal_nan=True)))
                for nome in NOMES
            }

        diferencas = comparar(F_SERVICO, F_TESTE)
        com_skew = [nome for nome in NOMES if diferencas[nome] > 0]
        print({nome: round(fracao, 4) for nome, fracao in diferencas.items()})
        print(com_skew)
      `,
      dica: 'np.isclose(a, b, rtol=rtol, equal_nan=True) faz quase tudo: dá True para dois NaN e False quando só um lado é NaN. Falta a fração dos False.',
      verificacao: py`
        ${REF}

        def _fracao(a, b, **opcoes):
            return comparar({n: np.array(a) for n in NOMES}, {n: np.array(b) for n in NOMES}, **opcoes)['media_30d']

        _checar('n_24h difere em todas as linhas', lambda: diferencas['n_24h'] == 1.0)
        _checar('as outras três diferem em menos de 1% das linhas',
                lambda: all(0 < diferencas[n] < 0.01 for n in NOMES[1:]))
        _checar('as quatro aparecem, na ordem', lambda: list(com_skew) == NOMES)
        _checar('comparar confere: dois NaN são iguais, e um NaN e um número, não',
                lambda: _perto(_fracao([np.nan, np.nan, 2.0, 3.0], [np.nan, 1.0, np.nan, 3.0]), 0.5))
        _checar('comparar confere: a tolerância é relativa e vem de rtol',
                lambda: _fracao([5000.0, 1.0], [5000.001, 1.01]) == 0.5
                and _fracao([5000.0, 1.0], [5000.001, 1.01], rtol=0.1) == 0)
        _checar('diferencas confere',
                lambda: all(_perto(diferencas[n], np.isnan(F_TESTE[n]).mean(), 1e-4) for n in NOMES[1:]))
      `,
    },
    {
      titulo: 'Os valores padrão',
      enunciado: html`
        <p>
          Quem são as poucas linhas que diferem nas outras três features? São compras <strong>sem histórico em 30
          dias</strong>. Quase todas são a primeira compra do cartão.
        </p>
        <p>
          No treino, <code>matriz</code> troca os NaN delas por valores de compra comum: média 90, razão 1 e 720 horas desde
          a última. No serviço, a média virou 1,0, e com ela a razão virou o próprio valor: uma compra de R$ 80 parece 80
          vezes o costume. E, se é a primeira, a anterior foi "há zero hora". É o retrato de uma fraude. Meça o estrago, com
          o <code>MODELO</code> e o <code>LIMIAR</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>novos</code></strong>: a máscara booleana das transações do teste com
            <code>media_30d</code> NaN em <code>F_TESTE</code>;
          </li>
          <li><strong><code>n_novos</code></strong>: quantas são;</li>
          <li>
            <strong><code>alerta_novos</code></strong>: um dicionário com as chaves <code>'offline'</code> e
            <code>'servico'</code>, com a fração <em>dessas</em> transações que dispara o alerta, de 0 a 1;
          </li>
          <li>
            <strong><code>cartoes_bloqueados</code></strong>: quantos cartões distintos tiveram uma dessas transações
            alertada no serviço.
          </li>
        </ul>
        <p>Veja também quantas delas eram fraude de verdade.</p>
      `,
      esqueleto: '',
      codigo: py`
        novos = np.isnan(F_TESTE['media_30d'])
        n_novos = int(novos.sum())
        alertas = {
            'offline': prever(MODELO, F_TESTE) > LIMIAR,
            'servico': prever(MODELO, F_SERVICO) > LIMIAR,
        }
        alerta_novos = {lado: float(alerta[novos].mean()) for lado, alerta in alertas.items()}
        cartoes_bloqueados = len(np.unique(TESTE[0][novos & alertas['servico']]))
        print(n_novos, 'compras sem histórico em 30 dias | alertadas:', alerta_novos)
        print('cartões bloqueados:', cartoes_bloqueados, '| fraudes de verdade:', int(Y_TESTE[novos].sum()))
      `,
      dica: 'np.isnan dá a máscara. Os cartões do teste são TESTE[0]: filtre-os por novos & (o alerta do serviço) e conte os distintos com np.unique.',
      verificacao: py`
        ${REF}
        _novos = np.isnan(F_TESTE['media_30d'])
        _alerta = {lado: prever(MODELO, F) > LIMIAR for lado, F in [('offline', F_TESTE), ('servico', F_SERVICO)]}
        _checar('são as linhas em que a média diferiu',
                lambda: n_novos == _novos.sum())
        _checar('offline, quase nenhuma compra sem histórico em 30 dias alerta',
                lambda: alerta_novos['offline'] < 0.05)
        _checar('no serviço, a maioria alerta', lambda: alerta_novos['servico'] > 0.8)
        _checar('novos e alerta_novos conferem',
                lambda: np.array_equal(novos, _novos)
                and all(_perto(alerta_novos[lado], a[_novos].mean(), 5e-3) for lado, a in _alerta.items()))
        _checar('cartoes_bloqueados confere',
                lambda: cartoes_bloqueados == len(set(TESTE[0][_novos & _alerta['servico']])))
      `,
    },
    {
      titulo: 'Uma definição só',
      enunciado: html`
        <p>
          Dava para consertar os três erros do serviço, mas o quarto viria na próxima feature. A ideia de uma
          <strong>loja de features</strong> é definir cada feature uma vez e usar essa definição nos dois caminhos: o
          histórico, que monta o treino no ponto no tempo, e o online, que atende o serviço.
        </p>
        <p>
          Escreva a classe <strong><code>LojaDeFeatures(frescor, padroes)</code></strong>. <code>frescor</code> são as horas
          entre dois recálculos (mais que zero). <code>padroes</code> é um dicionário do nome para o valor a usar quando a
          feature não existe. Os dois métodos devolvem o dicionário das quatro features:
        </p>
        <ul>
          <li>
            <code>historico(cs, ts, vs)</code>: as features com <code>ref = floor(t / frescor) * frescor</code>, já com cada
            NaN trocado pelo padrão da sua feature. A razão de um cartão sem média vira o padrão <em>da razão</em>, e não o
            valor dividido pela média padrão;
          </li>
          <li>
            <code>online(cs, ts, vs)</code>: o que o serviço recebe. Numa loja de verdade, leria valores já calculados e
            guardados. Aqui, chama a mesma conta, para que nenhum caminho tenha regra própria.
          </li>
        </ul>
        <p>Depois crie:</p>
        <ul>
          <li>
            <strong><code>loja</code></strong>: com frescor 1 e os padrões 90.0 para <code>media_30d</code>, 1.0 para
            <code>razao_valor</code> e 720.0 para <code>horas_desde_ultima</code>;
          </li>
          <li><strong><code>modelo_loja</code></strong>: treinado com <code>loja.historico(*TREINO)</code>;</li>
          <li>
            <strong><code>skew_loja</code></strong>: o <code>comparar</code> do caminho online com o histórico, no teste;
          </li>
          <li>
            <strong><code>resumo</code></strong>: um dicionário com três medidas do <code>modelo_loja</code> no teste:
            <code>'auc offline'</code>, pelo caminho histórico; <code>'auc servido'</code>, pelo online; e
            <code>'alerta servido'</code>, a fração das previsões online acima do limiar. Um modelo novo pede um limiar
            novo: o quantil 0,98 das previsões dele no treino.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        class LojaDeFeatures:
            def __init__(self, frescor, padroes):
                self.frescor = frescor
                self.padroes = padroes

            def _calcular(self, cs, ts, vs):
                F = features(cs, ts, vs, ref=np.floor(ts / self.frescor) * self.frescor)
                for nome, padrao in self.padroes.items():
                    F[nome] = np.where(np.isnan(F[nome]), padrao, F[nome])
                return F

            def historico(self, cs, ts, vs):
                return self._calcular(cs, ts, vs)

            def online(self, cs, ts, vs):
                return self._calcular(cs, ts, vs)

        loja = LojaDeFeatures(1, {'media_30d': 90.0, 'razao_valor': 1.0, 'horas_desde_ultima': 720.0})
        Fl_treino = loja.historico(*TREINO)
        modelo_loja = treinar(Fl_treino, Y_TREINO)
        limiar_loja = np.quantile(prever(modelo_loja, Fl_treino), 0.98)

        Fl_historico, Fl_online = loja.historico(*TESTE), loja.online(*TESTE)
        skew_loja = comparar(Fl_online, Fl_historico)
        p_servido = prever(modelo_loja, Fl_online)
        resumo = {
            'auc offline': roc_auc_score(Y_TESTE, prever(modelo_loja, Fl_historico)),
            'auc servido': roc_auc_score(Y_TESTE, p_servido),
            'alerta servido': (p_servido > limiar_loja).mean(),
        }
        print(skew_loja)
        print({nome: round(float(valor), 4) for nome, valor in resumo.items()})
      `,
      dica: 'Guarde os dois argumentos no __init__. Num método só, chame features com ref = np.floor(ts / self.frescor) * self.frescor e troque os NaN de cada nome de self.padroes. historico e online apenas chamam esse método.',
      verificacao: py`
        ${REF}

        def _loja_confere(uma_loja, frescor, padroes):
            F = features(*TESTE, ref=np.floor(TESTE[1] / frescor) * frescor)
            return all(_igual(G[n], np.nan_to_num(F[n], nan=padrao))
                       for G in (uma_loja.historico(*TESTE), uma_loja.online(*TESTE))
                       for n, padrao in zip(NOMES, [0, *padroes]))

        def _resumo_confere():
            limiar = np.quantile(prever(modelo_loja, loja.historico(*TREINO)), 0.98)
            alertas = (prever(modelo_loja, loja.online(*TESTE)) > limiar).mean()
            return (_perto(resumo['auc servido'], ${medidas.loja.auc}, ${MARGEM})
                    and _perto(resumo['alerta servido'], alertas, 2e-4))

        _checar('nenhuma diferença entre o online e o histórico', lambda: all(skew_loja[n] == 0 for n in NOMES))
        _checar('a AUC servida é a do offline', lambda: _perto(resumo['auc servido'], resumo['auc offline']))
        _checar('com frescor de 1 hora, perto do tempo real', lambda: resumo['auc servido'] > ${medidas.certo.auc} - 0.02)
        _checar('e o volume de alertas fica perto dos 2% planejados', lambda: 0.01 < resumo['alerta servido'] < 0.035)
        _checar('loja confere: os dois caminhos aplicam o frescor e os padrões',
                lambda: _loja_confere(loja, 1, [90, 1, 720]))
        _checar('LojaDeFeatures confere com outro frescor e outros padrões',
                lambda: _loja_confere(LojaDeFeatures(6, dict(zip(NOMES[1:], [50.0, 2.0, 100.0]))), 6, [50, 2, 100]))
        _checar('resumo confere', _resumo_confere)
      `,
    },
  ],
});
