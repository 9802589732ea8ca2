/*
 * Builds a Python course project in eight steps about predicting which customers buy again within
 * 30 days, and passes it to montarProjeto. Steps pair a statement with starter code, a solution, a
 * hint and a check, and later ones reuse names created earlier, such as F, FR, FR2 and nov_rel, so
 * their order matters. The checks rebuild tables from the same simulator and compare AUCs with the
 * numbers in medidas, within narrow tolerances; changing the simulation, a model or a feature
 * formula means measuring those numbers again. In a check, REF must come before FOTO and ROTULO,
 * because their helpers read the _tx and _clientes it creates.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/** As AUCs que o artigo cita: `validacao` é a da validação cruzada em outubro, e `novembro`, a do mês seguinte. */
export const medidas = {
  bairrosComClientes: 250,
  cadastro: { validacao: 0.538, comBairro: 0.55 },
  rfm: { validacao: 0.768, novembro: 0.775 },
  vazado: { validacao: 0.884, novembro: 0.77 },
  relativas: { validacao: 0.774, novembro: 0.791, soContagens: 0.79, soRazoes: 0.783 },
  bairro: { oneHot: 0.759, targetEncoder: 0.774 },
  ingenuo: { validacao: 0.803, novembro: 0.774 },
  fotos: { linhas: 12_000, uma: 0.772, umaComParada: 0.785, quatro: 0.792, logistica: 0.79 },
  queda: { frequencia: 0.026, recencia: 0.0004 },
};

/**
 * Every draw comes from one RandomState, so adding, removing or reordering a draw shifts all later
 * data and the AUCs that the checks expect. A purchase happens where a uniform draw falls below
 * that day's intensity, so a customer has at most one purchase a day. With a base rate of 1.1/30,
 * about 0.037, an app customer gets 0.046 before the neighbourhood effect and 0.0028 once cooled
 * to 6%. np.nonzero returns hits customer by customer, hence the final sort by date. The
 * _gerar_atacarejo alias lets REF rebuild the tables even if the student rebinds the public name.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def gerar_atacarejo(semente=1, n=3000):
      """O cadastro de n clientes e as compras deles em 2025."""
      r = np.random.RandomState(semente)
      efeito_bairro = np.exp(r.normal(0, 0.35, 300))
      peso_bairro = r.dirichlet(np.full(300, 0.6))
      bairro = r.choice(300, n, p=peso_bairro)
      canal = r.choice(['app', 'loja', 'telefone'], n, p=[0.45, 0.45, 0.10])
      inicio = r.randint(-400, 250, n)
      taxa = np.exp(r.normal(np.log(1.1 / 30), 0.6, n)) * efeito_bairro[bairro]
      taxa *= np.select([canal == 'app', canal == 'telefone'], [1.25, 0.8], 1.0)
      esfria = r.uniform(size=n) < 0.45
      fim = np.where(esfria, r.randint(60, 420, n), 1_000_000)

      # Uma linha por cliente, uma coluna por dia. Quem esfriou ainda compra, a 6% do ritmo.
      datas = pd.date_range('2025-01-01', '2025-12-31')
      dia = np.arange(365)
      ritmo = np.where(dia >= fim[:, None], 0.06, dia >= inicio[:, None])
      intensidade = taxa[:, None] * ritmo * np.where(datas.dayofweek == 6, 0.88, 1.0)
      quem, quando = np.nonzero(r.uniform(size=(n, 365)) < intensidade)
      tiquete = np.exp(r.normal(np.log(180), 0.5, n))
      valor = (tiquete[quem] * np.exp(r.normal(0, 0.35, len(quem)))).round(2)

      clientes = pd.DataFrame({
          'cliente': np.arange(n),
          'bairro': [f'B{b:03d}' for b in bairro],
          'canal': canal,
          'cadastro': datas[0] + pd.to_timedelta(inicio, unit='D'),
      })
      transacoes = pd.DataFrame({'cliente': quem, 'data': datas[quando], 'valor': valor})
      return clientes, transacoes.sort_values(['data', 'cliente'], ignore_index=True)


  _gerar_atacarejo = gerar_atacarejo
`;

/** As duas tabelas refeitas à parte, para conferir o trabalho do estudante. */
const REF = py`
  ${PERTO}
  _clientes, _tx = _gerar_atacarejo()
`;

/** As features de uma data refeitas à parte, para conferir todos os clientes de uma tabela do estudante. */
const FOTO = py`
  def _foto(data):
      data = pd.Timestamp(data)
      t = _tx[_tx['data'] < data]
      dias = (data - t['data']).dt.days
      somar = lambda v: v.groupby(t['cliente']).sum().reindex(_clientes['cliente'], fill_value=0).to_numpy(float)
      f = {
          'recencia': dias.groupby(t['cliente']).min().reindex(_clientes['cliente'], fill_value=400).to_numpy(),
          'frequencia': somar(dias.notna()),
          'valor_total': somar(t['valor']),
          'antiguidade': (data - _clientes['cadastro']).dt.days.clip(lower=1).to_numpy(),
          'compras_30d': somar(dias <= 30),
          'compras_90d': somar(dias <= 90),
      }
      f['tendencia'] = (f['compras_30d'] + 0.5) / (f['compras_90d'] / 3 + 0.5)
      f['intervalo_medio'] = np.minimum(f['antiguidade'], 273) / (f['frequencia'] + 1)
      f['atraso_relativo'] = f['recencia'] / f['intervalo_medio']
      return pd.DataFrame(f)

  _bate = lambda tabela, foto, colunas: np.allclose(tabela[colunas].to_numpy(float), foto[colunas])
`;

/** Quem comprou nos 30 dias a partir de uma data. */
const ROTULO = py`
  def _rotulo(data):
      dias = (_tx['data'] - pd.Timestamp(data)).dt.days
      return _clientes['cliente'].isin(_tx.loc[dias.between(0, 29), 'cliente']).astype(int).to_numpy()
`;

/**
 * Features use purchases strictly before the cutoff and labels use days 0 to 29 from it: for 1
 * October, 1 September still counts in compras_30d, and the label covers 1 to 30 October. The
 * added constants keep ratios finite: no purchases in 90 days gives tendencia 0.5/0.5 = 1, while 2
 * in 30 days and 3 in 90 give 2.5/1.5, about 1.67. An antiguidade of 500 with 9 purchases gives
 * intervalo_medio 273/10 = 27.3. Formulas, the 400 default and the 273 cap are repeated in FOTO,
 * so change both together. features reads the global base, which is why the leakage check sets it
 * again.
 */
export default montarProjeto({
  prefixo: 'pfe',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O que o cadastro sabe',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> no dia 1º de cada mês, um atacarejo quer saber quais clientes vão comprar de novo nos
          30 dias seguintes, para mandar ofertas aos que estão esfriando. Há duas tabelas. O cadastro,
          <code>clientes</code>, tem <code>cliente</code>, <code>bairro</code>, <code>canal</code> e a data de
          <code>cadastro</code>. As transações de um ano, <code>tx</code>, têm <code>cliente</code>, <code>data</code> e
          <code>valor</code>. Os dados são simulados, e <code>gerar_atacarejo</code> já está definida.
        </p>
        <p>
          <strong>Esta etapa:</strong> hoje é 1º de outubro de 2025, o <code>corte</code>. O esqueleto define
          <code>rotulo(corte)</code>, que dá 1 a quem comprou nos 30 dias a partir do corte, e as ferramentas de avaliação:
          <code>modelo(colunas)</code> monta uma regressão logística com essas colunas e o canal, e
          <code>auc_cv(m, X)</code> mede a AUC dela em validação cruzada. AUC de 0,5 é chute; 1 é a ordem perfeita. Comece
          pelo que o cadastro sabe sozinho. Crie:
        </p>
        <ul>
          <li>
            <strong><code>cad</code></strong>: um DataFrame indexado por <code>cliente</code>, na ordem de
            <code>clientes</code>, com as colunas <code>antiguidade</code> (os dias do cadastro até o corte, no mínimo 1) e
            <code>canal</code>;
          </li>
          <li>
            <strong><code>auc_cad</code></strong>: a AUC de <code>modelo(['antiguidade'])</code> em <code>cad</code>, em
            validação cruzada.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          import warnings
          from sklearn.compose import ColumnTransformer
          from sklearn.linear_model import LogisticRegression
          from sklearn.metrics import roc_auc_score
          from sklearn.model_selection import StratifiedKFold, cross_val_score
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import FunctionTransformer, OneHotEncoder, StandardScaler, TargetEncoder

          warnings.filterwarnings('ignore')
          clientes, tx = gerar_atacarejo()
          corte = pd.Timestamp('2025-10-01')

          def rotulo(corte):
              """1 para quem comprou nos 30 dias a partir do corte, na ordem de clientes."""
              janela = (tx['data'] >= corte) & (tx['data'] < corte + pd.Timedelta(days=30))
              return clientes['cliente'].isin(tx.loc[janela, 'cliente']).astype(int).to_numpy()

          y = rotulo(corte)
          cv = StratifiedKFold(n_splits=5, shuffle=True, random_state=0)

          def auc_cv(m, X):
              return cross_val_score(m, X, y, cv=cv, scoring='roc_auc').mean()

          def modelo(num, cat=('canal',), te=False):
              """Log e padronização em num, one-hot em cat e, com te, target encoding do bairro."""
              partes = [
                  ('num', make_pipeline(FunctionTransformer(np.log1p), StandardScaler()), list(num)),
                  ('cat', OneHotEncoder(handle_unknown='ignore'), list(cat)),
              ]
              if te:
                  partes.append(('te', TargetEncoder(random_state=0), ['bairro']))
              return make_pipeline(ColumnTransformer(partes), LogisticRegression(max_iter=2000))

          print(f'{y.mean():.1%} dos clientes compraram em outubro')
        `,
        py`
          base = clientes.set_index('cliente')
          cad = pd.DataFrame({
              'antiguidade': (corte - base['cadastro']).dt.days.clip(lower=1),
              'canal': base['canal'],
          })
          auc_cad = auc_cv(modelo(['antiguidade']), cad)
          print(f'AUC só com o cadastro: {auc_cad:.3f}')
        `,
      ),
      dica: "Comece por base = clientes.set_index('cliente'). A diferença de duas datas vira dias com .dt.days, e .clip(lower=1) põe o piso. Depois é só chamar auc_cv.",
      verificacao: py`
        ${REF}
        _checar('cad tem uma linha por cliente',
                lambda: len(cad) == len(_clientes) and {'antiguidade', 'canal'} <= set(cad.columns))
        _checar('antiguidade é de pelo menos 1 dia', lambda: cad['antiguidade'].min() >= 1)
        _checar('o cadastro sozinho quase não prevê', lambda: 0.5 < auc_cad < 0.58)
        _checar('antiguidade confere: os dias do cadastro até o corte',
                lambda: np.allclose(cad['antiguidade'].to_numpy(float),
                                    (pd.Timestamp('2025-10-01') - _clientes['cadastro']).dt.days))
        _checar('auc_cad confere', lambda: _perto(auc_cad, ${medidas.cadastro.validacao}, 1e-3))
      `,
    },
    {
      titulo: 'RFM no ponto do tempo',
      enunciado: html`
        <p>
          O que o cliente fez diz muito mais do que quem ele é. O resumo clássico se chama RFM: recência, frequência e valor
          (o M é de monetário). Escreva <strong><code>features(tx_ate, corte)</code></strong>. Ela recebe as transações já
          filtradas por quem a chama e devolve um DataFrame com o índice de <code>base</code> (o cadastro indexado por
          cliente) e estas colunas:
        </p>
        <ul>
          <li>
            <code>recencia</code>: os dias da última compra até o corte; 400 para quem nunca comprou. Nunca é negativa: se
            chegar uma compra de depois do corte, vale 0;
          </li>
          <li>
            <code>frequencia</code> e <code>valor_total</code>: o número de compras e a soma delas; 0 para quem nunca
            comprou;
          </li>
          <li><code>antiguidade</code> e <code>canal</code>, como na etapa 1 (no mínimo 1 dia), e <code>bairro</code>.</li>
        </ul>
        <p>
          Depois crie <strong><code>F</code></strong>, as features das transações de <em>antes</em> do corte, e
          <strong><code>auc_rfm</code></strong>, a AUC de <code>modelo(RFM)</code> em validação cruzada. Uma compra do próprio
          dia 1º já pertence ao rótulo, e fica de fora. A função tem de servir também para outras datas de corte.
        </p>
      `,
      esqueleto: py`
        RFM = ['recencia', 'frequencia', 'valor_total', 'antiguidade']

        def features(tx_ate, corte):
            pass  # Uma linha para cada cliente de base, tenha ele comprado ou não
      `,
      codigo: py`
        RFM = ['recencia', 'frequencia', 'valor_total', 'antiguidade']

        def features(tx_ate, corte):
            compras = tx_ate.groupby('cliente')
            f = pd.DataFrame(index=base.index)
            f['recencia'] = (corte - compras['data'].max()).dt.days
            f['frequencia'] = compras.size()
            f['valor_total'] = compras['valor'].sum()
            f = f.fillna({'recencia': 400, 'frequencia': 0, 'valor_total': 0})
            f['recencia'] = f['recencia'].clip(lower=0)
            f['antiguidade'] = (corte - base['cadastro']).dt.days.clip(lower=1)
            f['canal'] = base['canal']
            f['bairro'] = base['bairro']
            return f

        F = features(tx[tx['data'] < corte], corte)
        auc_rfm = auc_cv(modelo(RFM), F)
        print(F.head())
        print(f'AUC com RFM: {auc_rfm:.3f} (cadastro: {auc_cad:.3f})')
      `,
      dica: 'Agrupe por cliente e parta de pd.DataFrame(index=base.index). A recência sai da maior data de cada grupo. O índice alinha tudo, e quem não comprou fica com NaN: termine com fillna e clip.',
      verificacao: py`
        ${REF}
        ${FOTO}
        _corte = pd.Timestamp('2025-10-01')
        _t = _tx[_tx['data'] < _corte]
        _checar('frequência e valor batem com as transações',
                lambda: F.loc[7, 'frequencia'] == (_t['cliente'] == 7).sum()
                and _perto(F.loc[7, 'valor_total'], _t.loc[_t['cliente'] == 7, 'valor'].sum()))
        _checar('a recência usa a última compra antes do corte',
                lambda: F.loc[7, 'recencia'] == (_corte - _t.loc[_t['cliente'] == 7, 'data'].max()).days)
        _checar('sem NaN e sem recência negativa',
                lambda: not F[RFM].isna().any().any() and F['recencia'].min() >= 0)
        _checar('o RFM salta muito acima do cadastro', lambda: auc_rfm > ${medidas.cadastro.validacao} + 0.15)
        _checar('F confere para todos os clientes, sem as compras do dia do corte',
                lambda: _bate(F, _foto('2025-10-01'), RFM) and list(F['bairro']) == list(_clientes['bairro']))
        _checar('auc_rfm confere', lambda: _perto(auc_rfm, ${medidas.rfm.validacao}, 1e-3))
        _julho = pd.Timestamp('2025-07-01')
        _checar('features confere em 1º de julho, quando há clientes ainda por cadastrar',
                lambda: _bate(features(_tx[_tx['data'] < _julho], _julho), _foto(_julho), RFM))
        _checar('a recência não fica negativa com compras de depois do corte',
                lambda: features(_tx.copy(), _corte)['recencia'].min() >= 0)
      `,
    },
    {
      titulo: 'O vazamento que a validação não vê',
      enunciado: html`
        <p>
          Agora cometa de propósito um erro clássico: calcular as features com a tabela inteira de transações, inclusive as
          compras feitas depois do corte. Crie <strong><code>FV</code></strong>, que é <code>features(tx, corte)</code>, e
          <strong><code>auc_vazado</code></strong>, a AUC de <code>modelo(RFM)</code> nela em validação cruzada.
        </p>
        <p>
          Parece ótimo. O teste de verdade é o mês seguinte, quando o futuro ainda não está na tabela. No esqueleto estão
          <code>corte2</code> (1º de novembro), os rótulos <code>y2</code> e as features <code>F2</code>, calculadas do jeito
          certo. A função <code>auc_nov(m, X_treino)</code> treina com os rótulos de outubro e mede em novembro. Crie:
        </p>
        <ul>
          <li><strong><code>nov_certo</code></strong>: a AUC em novembro de <code>modelo(RFM)</code> treinado em <code>F</code>;</li>
          <li><strong><code>nov_vazado</code></strong>: a mesma coisa, treinando em <code>FV</code>.</li>
        </ul>
        <p>Compare o que cada modelo prometeu com o que entregou.</p>
      `,
      ...continuar(
        py`
          corte2 = pd.Timestamp('2025-11-01')
          y2 = rotulo(corte2)
          F2 = features(tx[tx['data'] < corte2], corte2)

          def auc_nov(m, X_treino):
              return roc_auc_score(y2, m.fit(X_treino, y).predict_proba(F2)[:, 1])
        `,
        py`
          FV = features(tx, corte)
          auc_vazado = auc_cv(modelo(RFM), FV)
          nov_certo = auc_nov(modelo(RFM), F)
          nov_vazado = auc_nov(modelo(RFM), FV)
          print(f'validação cruzada: certo {auc_rfm:.3f}, vazado {auc_vazado:.3f}')
          print(f'novembro (o que importa): certo {nov_certo:.3f}, vazado {nov_vazado:.3f}')
        `,
      ),
      dica: 'São três chamadas, cada uma com um modelo(RFM) novo: auc_cv em FV, auc_nov com F e auc_nov com FV.',
      verificacao: py`
        ${REF}
        base = _clientes.set_index('cliente')  # é o que features lê
        _checar('a validação cruzada fica encantada com o vazamento', lambda: auc_vazado > ${medidas.rfm.validacao} + 0.08)
        _checar('em novembro, o modelo vazado não ganha do certo', lambda: nov_vazado <= nov_certo)
        _checar('nov_certo confere', lambda: _perto(nov_certo, ${medidas.rfm.novembro}, 1e-3))
        _checar('FV confere: são as features da tabela inteira',
                lambda: np.allclose(FV[RFM].to_numpy(float),
                                    features(_tx, pd.Timestamp('2025-10-01'))[RFM].to_numpy(float)))
        _checar('auc_vazado confere', lambda: _perto(auc_vazado, ${medidas.vazado.validacao}, 1e-3))
        _checar('nov_vazado confere', lambda: _perto(nov_vazado, ${medidas.vazado.novembro}, 1e-3))
      `,
    },
    {
      titulo: 'Comparar com o próprio histórico',
      enunciado: html`
        <p>
          Dez dias sem comprar é normal para quem compra uma vez por mês e preocupa em quem compra toda semana. Complete
          <strong><code>features_rel(tx_ate, corte)</code></strong>, que chama <code>features</code> e acrescenta:
        </p>
        <ul>
          <li>
            <code>compras_30d</code> e <code>compras_90d</code>: quantas compras têm data maior ou igual ao corte menos 30 e
            menos 90 dias; 0 se não houve nenhuma;
          </li>
          <li>
            <code>tendencia</code> = (<code>compras_30d</code> + 0,5) ÷ (<code>compras_90d</code> ÷ 3 + 0,5). Acima de 1, o
            cliente está acelerando;
          </li>
          <li>
            <code>intervalo_medio</code> = mín(<code>antiguidade</code>, 273) ÷ (<code>frequencia</code> + 1). O 273 são os
            dias de histórico até 1º de outubro; use o mesmo teto em qualquer corte;
          </li>
          <li><code>atraso_relativo</code> = <code>recencia</code> ÷ <code>intervalo_medio</code>.</li>
        </ul>
        <p>Com <code>modelo(REL)</code> (a lista <code>REL</code> está no esqueleto), crie:</p>
        <ul>
          <li>
            <strong><code>FR</code></strong> e <strong><code>FR2</code></strong>: as novas features em <code>corte</code> e em
            <code>corte2</code>, cada tabela só com as transações de antes da sua data;
          </li>
          <li><strong><code>auc_rel</code></strong>: a AUC em <code>FR</code>, em validação cruzada;</li>
          <li>
            <strong><code>nov_rel</code></strong>: a AUC do modelo treinado em <code>FR</code> e medido em <code>FR2</code>,
            contra <code>y2</code>. A <code>auc_nov</code> não serve aqui: ela mede em <code>F2</code>, que não tem as colunas
            novas.
          </li>
        </ul>
      `,
      esqueleto: py`
        REL = RFM + ['compras_30d', 'compras_90d', 'tendencia', 'atraso_relativo']

        def features_rel(tx_ate, corte):
            f = features(tx_ate, corte)
            # Acrescente as cinco colunas
            return f
      `,
      codigo: py`
        REL = RFM + ['compras_30d', 'compras_90d', 'tendencia', 'atraso_relativo']

        def features_rel(tx_ate, corte):
            f = features(tx_ate, corte)
            for dias in (30, 90):
                recentes = tx_ate[tx_ate['data'] >= corte - pd.Timedelta(days=dias)]
                f[f'compras_{dias}d'] = recentes.groupby('cliente').size().reindex(f.index, fill_value=0)
            f['tendencia'] = (f['compras_30d'] + 0.5) / (f['compras_90d'] / 3 + 0.5)
            f['intervalo_medio'] = f['antiguidade'].clip(upper=273) / (f['frequencia'] + 1)
            f['atraso_relativo'] = f['recencia'] / f['intervalo_medio']
            return f

        FR = features_rel(tx[tx['data'] < corte], corte)
        FR2 = features_rel(tx[tx['data'] < corte2], corte2)
        auc_rel = auc_cv(modelo(REL), FR)
        nov_rel = roc_auc_score(y2, modelo(REL).fit(FR, y).predict_proba(FR2)[:, 1])
        print(f'AUC: RFM {auc_rfm:.3f} -> relativas {auc_rel:.3f}; em novembro {nov_certo:.3f} -> {nov_rel:.3f}')
      `,
      dica: "Filtre por tx_ate['data'] >= corte - pd.Timedelta(days=30), conte com groupby('cliente').size() e use .reindex(f.index, fill_value=0) para dar 0 a quem não aparece.",
      verificacao: py`
        ${REF}
        ${FOTO}
        _checar('compras_30d confere para um cliente',
                lambda: FR.loc[7, 'compras_30d'] == ((_tx['cliente'] == 7) & (_tx['data'] < '2025-10-01')
                                                     & (_tx['data'] >= '2025-09-01')).sum())
        _checar('tendência e atraso relativo sem NaN',
                lambda: not FR[['tendencia', 'atraso_relativo']].isna().any().any())
        _checar('as relativas melhoram a validação', lambda: auc_rel > ${medidas.rfm.validacao} + 0.005)
        _checar('e melhoram novembro', lambda: nov_rel > ${medidas.rfm.novembro} + 0.01)
        _checar('FR confere para todos os clientes', lambda: _bate(FR, _foto('2025-10-01'), REL + ['intervalo_medio']))
        _checar('FR2 confere para todos os clientes', lambda: _bate(FR2, _foto('2025-11-01'), REL + ['intervalo_medio']))
        _checar('auc_rel confere', lambda: _perto(auc_rel, ${medidas.relativas.validacao}, 1e-3))
        _checar('nov_rel confere', lambda: _perto(nov_rel, ${medidas.relativas.novembro}, 3e-4))
      `,
    },
    {
      titulo: 'Trezentos bairros',
      enunciado: html`
        <p>
          A cidade tem 300 bairros, e ${medidas.bairrosComClientes} deles aparecem no cadastro. Muitos têm poucos clientes:
          veja o resumo que o esqueleto imprime. Meça em <code>FR</code>, em validação cruzada, dois jeitos de dar o bairro ao
          modelo:
        </p>
        <ul>
          <li>
            <strong><code>auc_onehot</code></strong>: uma coluna por bairro, com
            <code>modelo(REL, cat=('canal', 'bairro'))</code>;
          </li>
          <li>
            <strong><code>auc_te</code></strong>: uma coluna só, a do <code>TargetEncoder</code>, com
            <code>modelo(REL, te=True)</code>.
          </li>
        </ul>
        <p>
          Compare os dois com <code>auc_rel</code>, que não usa o bairro. A pergunta não é só qual codificação vence. É se o
          bairro conta alguma coisa que o histórico de compras ainda não contou.
        </p>
      `,
      ...continuar(
        py`
          print(FR['bairro'].value_counts().describe().round(1))
        `,
        py`
          auc_onehot = auc_cv(modelo(REL, cat=('canal', 'bairro')), FR)
          auc_te = auc_cv(modelo(REL, te=True), FR)
          print(f'AUC: sem bairro {auc_rel:.4f}; one-hot {auc_onehot:.4f}; TargetEncoder {auc_te:.4f}')
        `,
      ),
      dica: 'São duas chamadas de auc_cv, as duas em FR. Só muda o modelo.',
      verificacao: py`
        ${REF}
        _checar('o one-hot de 300 bairros piora', lambda: auc_onehot < auc_rel - 0.008)
        _checar('o TargetEncoder empata com não usar o bairro', lambda: abs(auc_te - auc_rel) < 0.005)
        _checar('auc_onehot confere', lambda: _perto(auc_onehot, ${medidas.bairro.oneHot}, 5.5e-4))
        _checar('auc_te confere', lambda: _perto(auc_te, ${medidas.bairro.targetEncoder}, 1e-3) and auc_te != auc_rel)
      `,
    },
    {
      titulo: 'O target encoding ingênuo',
      enunciado: html`
        <p>
          Outro erro comum: calcular a taxa de recompra de cada bairro com todas as linhas e usá-la como feature. O rótulo de
          cada cliente entra na média do seu próprio bairro. Num bairro de um cliente só, a feature <em>é</em> o rótulo. As
          médias de outubro estão em <code>media_bairro</code> (no esqueleto). Crie:
        </p>
        <ul>
          <li>
            <strong><code>FI</code></strong>: uma cópia de <code>FR</code> com a coluna <code>bairro_media</code>, a média do
            bairro de cada cliente;
          </li>
          <li>
            <strong><code>auc_ingenuo</code></strong>: a AUC de <code>modelo(REL + ['bairro_media'])</code> em
            <code>FI</code>, em validação cruzada;
          </li>
          <li>
            <strong><code>nov_ingenuo</code></strong>: a AUC desse modelo treinado em <code>FI</code> e medido em novembro. A
            tabela de novembro é <code>FR2</code> com as mesmas médias de outubro, as únicas que existem em 1º de novembro;
          </li>
          <li>
            <strong><code>nov_te</code></strong>: a AUC de <code>modelo(REL, te=True)</code> treinado em <code>FR</code> e
            medido em <code>FR2</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          media_bairro = pd.Series(y, index=FR.index).groupby(FR['bairro']).mean()
        `,
        py`
          FI = FR.copy()
          FI['bairro_media'] = FI['bairro'].map(media_bairro)
          FI2 = FR2.copy()
          FI2['bairro_media'] = FI2['bairro'].map(media_bairro)

          COLS_I = REL + ['bairro_media']
          auc_ingenuo = auc_cv(modelo(COLS_I), FI)
          nov_ingenuo = roc_auc_score(y2, modelo(COLS_I).fit(FI, y).predict_proba(FI2)[:, 1])
          nov_te = roc_auc_score(y2, modelo(REL, te=True).fit(FR, y).predict_proba(FR2)[:, 1])
          print(f'validação: ingênuo {auc_ingenuo:.3f} (sem bairro {auc_rel:.3f})')
          print(f'novembro: ingênuo {nov_ingenuo:.3f}; TargetEncoder {nov_te:.3f}; sem bairro {nov_rel:.3f}')
        `,
      ),
      dica: "Copie FR e preencha a coluna com FI['bairro'].map(media_bairro). Faça o mesmo numa cópia de FR2, com o mesmo media_bairro.",
      verificacao: py`
        ${REF}
        ${ROTULO}
        _medias = pd.Series(_rotulo('2025-10-01')).groupby(_clientes['bairro']).transform('mean')
        _checar('bairro_media confere', lambda: np.allclose(FI['bairro_media'], _medias))
        _checar('a validação promete um salto', lambda: auc_ingenuo > ${medidas.relativas.validacao} + 0.015)
        _checar('em novembro, o ingênuo piora o modelo', lambda: nov_ingenuo < ${medidas.relativas.novembro} - 0.01)
        _checar('o TargetEncoder não atrapalha', lambda: nov_te > ${medidas.relativas.novembro} - 0.005)
        _checar('auc_ingenuo confere', lambda: _perto(auc_ingenuo, ${medidas.ingenuo.validacao}, 1e-3))
        _checar('nov_ingenuo confere', lambda: _perto(nov_ingenuo, ${medidas.ingenuo.novembro}, 1e-3))
        # A margem é estreita porque treinar em novembro, ou sem o bairro, só muda a quarta casa.
        _checar('nov_te confere', lambda: _perto(nov_te, 0.79123, 6e-5))
      `,
    },
    {
      titulo: 'Várias fotos do passado',
      enunciado: html`
        <p>
          Um corte dá 3.000 linhas. Mas o mesmo histórico pode ser fotografado em várias datas: 1º de julho, de agosto, de
          setembro e de outubro. Cada foto tem as features daquele dia e o rótulo dos 30 dias seguintes.
        </p>
        <p>
          O modelo agora é um boosting, uma sequência de árvores em que cada uma corrige as anteriores. Ele vem de
          <code>hgb()</code> (no esqueleto) e recebe só as colunas de <code>REL</code>, como em <code>FR[REL]</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>P</code></strong>: um DataFrame com as quatro fotos empilhadas na ordem de <code>CORTES</code>,
            cada uma feita com <code>features_rel</code> e com o seu rótulo na coluna <code>y</code>;
          </li>
          <li>
            <strong><code>nov_hgb_1</code></strong>: a AUC em novembro (<code>FR2</code>) do boosting treinado só em outubro
            (<code>FR</code>);
          </li>
          <li><strong><code>nov_hgb_4</code></strong>: a mesma AUC, treinando nas quatro fotos.</li>
        </ul>
        <p>Cuidado: cada foto só pode usar as transações de antes da sua própria data.</p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import HistGradientBoostingClassifier

          def hgb():
              return HistGradientBoostingClassifier(max_iter=200, learning_rate=0.05, random_state=0)

          CORTES = pd.to_datetime(['2025-07-01', '2025-08-01', '2025-09-01', '2025-10-01'])
        `,
        py`
          fotos = []
          for data in CORTES:
              foto = features_rel(tx[tx['data'] < data], data)
              foto['y'] = rotulo(data)
              fotos.append(foto)
          P = pd.concat(fotos)

          nov_hgb_1 = roc_auc_score(y2, hgb().fit(FR[REL], y).predict_proba(FR2[REL])[:, 1])
          nov_hgb_4 = roc_auc_score(y2, hgb().fit(P[REL], P['y']).predict_proba(FR2[REL])[:, 1])
          print(f'{len(P)} linhas; boosting em novembro: 1 foto {nov_hgb_1:.3f}, 4 fotos {nov_hgb_4:.3f}')
        `,
      ),
      dica: 'Para cada data de CORTES: chame features_rel com as transações de antes dela, ponha rotulo(data) na coluna y e guarde a tabela numa lista. No fim, pd.concat.',
      verificacao: py`
        ${REF}
        ${FOTO}
        ${ROTULO}
        _datas = ['2025-07-01', '2025-08-01', '2025-09-01', '2025-10-01']
        _checar('P tem 4 fotos de todos os clientes', lambda: len(P) == 4 * len(_clientes))
        _checar('cada foto tem o rótulo do seu mês',
                lambda: np.array_equal(P['y'], np.concatenate([_rotulo(_data) for _data in _datas])))
        _checar('mais fotos ajudam o boosting', lambda: nov_hgb_4 > nov_hgb_1 + 0.01)
        _checar('P confere: cada foto só viu as compras de antes da sua data',
                lambda: _bate(P, pd.concat([_foto(_data) for _data in _datas]), REL))
        _checar('nov_hgb_1 confere', lambda: _perto(nov_hgb_1, ${medidas.fotos.uma}, 4e-3))
        _checar('nov_hgb_4 confere', lambda: _perto(nov_hgb_4, ${medidas.fotos.quatro}, 1.5e-3))
      `,
    },
    {
      titulo: 'Quanto vale cada grupo',
      enunciado: html`
        <p>
          Toda feature que fica terá de ser calculada todo mês. Para saber quais pagam esse trabalho, faça uma ablação: tire
          um grupo de cada vez, treine de novo e veja quanto a AUC de novembro cai. Use a regressão logística de
          <code>modelo</code>, treinada em <code>FR</code> e medida em <code>FR2</code>.
        </p>
        <ul>
          <li>
            Preencha o dicionário <strong><code>queda</code></strong>: para cada nome de <code>GRUPOS</code> (no esqueleto),
            <code>nov_rel</code> menos a AUC do modelo com as colunas de <code>REL</code> que não são desse grupo, sem
            arredondar.
          </li>
          <li>Crie <strong><code>mais_valioso</code></strong>, o nome do grupo de maior queda.</li>
        </ul>
        <p>
          Uma queda perto de zero não diz que o grupo é inútil sozinho. Diz que, com todos os outros no modelo, ele não faz
          falta.
        </p>
      `,
      ...continuar(
        py`
          GRUPOS = {
              'recência': ['recencia', 'atraso_relativo'],
              'frequência': ['frequencia', 'compras_30d', 'compras_90d', 'tendencia'],
              'valor': ['valor_total'],
              'antiguidade': ['antiguidade'],
          }
          queda = {}
        `,
        py`
          for grupo, colunas in GRUPOS.items():
              sem_grupo = modelo([c for c in REL if c not in colunas]).fit(FR, y)
              queda[grupo] = nov_rel - roc_auc_score(y2, sem_grupo.predict_proba(FR2)[:, 1])
          mais_valioso = max(queda, key=queda.get)

          for grupo in sorted(queda, key=queda.get, reverse=True):
              print(f'sem {grupo:>12}: AUC cai {queda[grupo]:+.4f}')
        `,
      ),
      dica: 'Para cada grupo, [c for c in REL if c not in colunas] são as colunas que ficam. Treine, meça em novembro e guarde nov_rel menos essa AUC. max(queda, key=queda.get) dá o nome da maior.',
      verificacao: py`
        ${REF}
        ${ROTULO}
        from sklearn.metrics import roc_auc_score as _roc_auc_score

        def _queda(grupo):
            m = modelo([c for c in REL if c not in GRUPOS[grupo]]).fit(FR, _rotulo('2025-10-01'))
            return nov_rel - _roc_auc_score(_rotulo('2025-11-01'), m.predict_proba(FR2)[:, 1])

        _checar('os 4 grupos foram testados', lambda: set(queda) == set(GRUPOS))
        _checar('a queda da recência confere', lambda: _perto(queda['recência'], _queda('recência'), 2e-5))
        _checar('mais_valioso é o grupo de maior queda', lambda: queda[mais_valioso] == max(queda.values()))
        _checar('as outras três quedas conferem',
                lambda: all(_perto(queda[_g], _queda(_g), 2e-5) for _g in ['frequência', 'valor', 'antiguidade']))
      `,
    },
  ],
});
