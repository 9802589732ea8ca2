/*
 * Builds an eight-step project on cleaning simulated rental listings and measuring what each
 * decision is worth. gerar_anuncios returns the dirty table and the true one in the same row
 * order, and the steps turn the first into df while v keeps the matching truth. All draws come
 * from one seeded generator, so adding, removing or reordering a draw shifts the later values and
 * the expected figures in the checks. Of medidas, only pelaChave is inserted into a check
 * (int(0.07 × 3000) = 210); other expected values, such as 48.1 and 295.9, are written there again
 * and must be updated separately.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/** Os anúncios simulados, com a sujeira de quem digita. Além da tabela suja, devolve a verdadeira, linha a linha. */
const SETUP = py`
  import numpy as np
  import pandas as pd

  _NIVEL = {
      'Savassi': 1.45, 'Funcionários': 1.40, 'Lourdes': 1.50, 'Santo Antônio': 1.20,
      'Buritis': 1.05, 'Castelo': 0.95, 'Padre Eustáquio': 0.85, 'Sagrada Família': 0.90,
      'Pampulha': 1.00, 'Barreiro': 0.70, 'Venda Nova': 0.68, 'Santa Efigênia': 0.92,
  }
  _BAIRROS = list(_NIVEL)
  _TIPOS = {
      'apartamento': ['Apartamento', 'apto', 'APARTAMENTO', 'Apto.'],
      'casa': ['Casa', 'casa', 'CASA '],
      'kitnet': ['Kitnet', 'kit', 'Kitnete'],
  }


  def _texto_bairro(b, r):
      sem_acento = b.lower().translate(str.maketrans('áôíé', 'aoie'))
      return [b, b.upper(), ' ' + b.lower(), b + '  ', sem_acento][r.randint(5)]


  def _reais(v):
      if np.isnan(v):
          return None
      return 'R$ ' + f'{v:,.2f}'.translate(str.maketrans(',.', '.,'))


  def gerar_anuncios(semente, n=3000):
      r = np.random.RandomState(semente)
      tipo = r.choice(['apartamento', 'casa', 'kitnet'], n, p=[0.62, 0.23, 0.15])
      bairro = r.choice(_BAIRROS, n)
      quartos = r.choice([1, 2, 3, 4], n, p=[0.2, 0.4, 0.3, 0.1])
      quartos = np.where(tipo == 'kitnet', 1, quartos)
      casa = tipo == 'casa'
      nivel = np.array([_NIVEL[b] for b in bairro])
      base = np.select([tipo == 'kitnet', casa], [4, 70], 35)
      area = (base + 28 * quartos * r.lognormal(0, 0.18, n)).round(1)
      condominio = (3.2 * area * nivel * r.lognormal(0, 0.25, n)).round(-1)
      condominio = np.where(casa, 0.0, condominio)
      aluguel = np.exp(np.log(19 * area * nivel) + 0.10 * casa + r.normal(0, 0.15, n))
      aluguel = (aluguel + 0.55 * condominio).round(-1)
      verdade = pd.DataFrame({'tipo': tipo, 'bairro': bairro, 'quartos': quartos,
                              'area': area, 'condominio': condominio, 'aluguel': aluguel})

      erro_area = r.uniform(size=n) < 0.025
      area_zero = (r.uniform(size=n) < 0.02) & ~erro_area
      falta_area = r.uniform(size=n) < np.where(tipo == 'kitnet', 0.20, 0.05)
      falta_area = falta_area & ~erro_area & ~area_zero
      digitada = np.where(erro_area, area * 10, area)
      digitada = np.where(area_zero, 0, digitada)
      digitada = np.where(falta_area, np.nan, digitada)

      # Quanto mais caro o condomínio, mais vezes o anúncio o esconde.
      z = (condominio - condominio[~casa].mean()) / condominio[~casa].std()
      falta_cond = (r.uniform(size=n) < 1 / (1 + np.exp(1.6 - 1.1 * z))) & ~casa

      def texto_area(a):
          if np.isnan(a):
              return None
          return f'{a:.1f}'.replace('.', ',') + (' m²' if r.uniform() < 0.4 else '')

      bruto = pd.DataFrame({
          'id_anuncio': 50000 + np.arange(n),
          'tipo': [_TIPOS[t][r.randint(len(_TIPOS[t]))] for t in tipo],
          'bairro': [_texto_bairro(b, r) for b in bairro],
          'quartos': quartos,
          'area': [texto_area(a) for a in digitada],
          'condominio': [_reais(c) for c in np.where(casa | falta_cond, np.nan, condominio)],
          'aluguel': [_reais(a) for a in aluguel],
      })
      verdade = verdade.assign(erro_area=erro_area, area_zero=area_zero,
                               falta_area=falta_area, falta_cond=falta_cond)

      escolhidas = r.choice(n, int(0.07 * n), replace=False)
      copias = bruto.iloc[escolhidas].assign(
          id_anuncio=90000 + np.arange(len(escolhidas)),
          bairro=[_texto_bairro(bairro[i], r) for i in escolhidas])
      ordem = r.permutation(n + len(escolhidas))
      bruto = pd.concat([bruto, copias], ignore_index=True)
      verdade = pd.concat([verdade, verdade.iloc[escolhidas]], ignore_index=True)
      verdade['republicado'] = np.arange(len(verdade)) >= n
      return bruto.iloc[ordem].reset_index(drop=True), verdade.iloc[ordem].reset_index(drop=True)


  _gerar_anuncios = gerar_anuncios
`;

/** O que as etapas medem e o artigo cita. */
export const medidas = {
  republicados: { exatos: 0, pelaChave: 210, noTeste: 0.085 },
  errosDeVirgula: { achados: 72, menorRazao: 7.8, maiorRazaoCerta: 1.9, pegosPeloZ: 0.86 },
  condominio: {
    faltaNasCasas: 1,
    faltaNosOutros: 0.22,
    aluguelSem: 2630,
    aluguelCom: 1703,
    mediana: { quemPaga: 240, comAsCasas: 170 },
  },
  area: { ausentes: 0.086, variancia: 0.914, erroGlobal: 48.1, erroGrupo: 11.4 },
  /** O erro médio absoluto do aluguel, em reais. */
  erro: { sujo: 322, limpo: 296, indicador: 290 },
} as const;

/**
 * Shared by the starter code and the solution of the seventh step, so both measure with the same
 * folds. It needs bruto, para_numero, normalizar, SINONIMOS and CHAVE from the first three steps.
 * Texts are normalised before drop_duplicates, because a republished listing may spell its bairro
 * differently and would otherwise survive. Rows then match df in number and order, so the seeded
 * KFold cuts both tables alike and the error gap comes from the values: sujo still has zero areas,
 * 855 for 85.5 and empty condominio for houses. mae flips the sign because the scorer returns the
 * error as a negative number.
 */
const ESQUELETO_MODELO = py`
  from sklearn.compose import ColumnTransformer, TransformedTargetRegressor
  from sklearn.impute import SimpleImputer
  from sklearn.linear_model import Ridge
  from sklearn.model_selection import KFold, cross_val_score
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import OneHotEncoder

  COLS = ['tipo', 'bairro', 'quartos', 'area', 'condominio']
  cv = KFold(5, shuffle=True, random_state=0)

  def mae(m, dados):
      return -cross_val_score(m, dados[COLS], dados['aluguel'], cv=cv,
                              scoring='neg_mean_absolute_error').mean()

  # A base só com as etapas 1 a 3: os textos e as cópias resolvidos, os valores ainda não
  sujo = bruto.copy()
  for c in ['area', 'condominio', 'aluguel']:
      sujo[c] = sujo[c].map(para_numero)
  sujo['bairro'] = sujo['bairro'].map(normalizar)
  sujo['tipo'] = sujo['tipo'].map(normalizar).replace(SINONIMOS)
  sujo = sujo.drop_duplicates(CHAVE).reset_index(drop=True)
`;

/**
 * Takes its reference from df as the fifth step leaves it; run earlier, the medians and ranges
 * would absorb zeros and tenfold areas. MED_REF is keyed by (tipo, quartos) pairs, which limpar
 * looks up with get, so even a batch of one listing can be corrected. The 0.5% and 99.5% quantiles
 * leave about 1% of training values outside, well under the 5% that raises an alarm. quantile
 * skips missing values, while falta records their share: with about 9% of areas missing in
 * training, the alarm starts above roughly 19%. Categories are sets so that validar can subtract
 * them.
 */
const ESQUELETO_PORTAO = py`
  # O que o treino ensina, guardado para comparar com cada lote
  MED_REF = df.groupby(['tipo', 'quartos'])['area'].median()
  NUM = ['area', 'condominio', 'aluguel', 'quartos']
  perfil = {
      'colunas': list(df.columns),
      'falta': df.isna().mean(),
      'faixa': {c: (df[c].quantile(0.005), df[c].quantile(0.995)) for c in NUM},
      'categorias': {c: set(df[c]) for c in ['tipo', 'bairro']},
  }
`;

/**
 * Order carries much of the logic. para_numero deletes dots before turning the comma into one: 'R$
 * 2.350,00' becomes 2350,00 and then 2350.00, whereas the reverse would give 235000. The third
 * step filters verdade with dup before replacing df and resets both indexes, which keeps v aligned
 * for later masks. Houses get 0.0 before falta_cond is taken, so it marks only unreported values.
 * In limpar, an unknown group has a NaN median; the comparison with 5 is then false and the area
 * stays. In validar, a missing value is not out of range but counts in the total: 60%, not 71%.
 */
export default montarProjeto({
  prefixo: 'plp',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Números que chegam como texto',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma imobiliária quer um modelo que sugira o aluguel de um imóvel a partir do tipo, do
          bairro, do número de quartos, da área e do condomínio. Os anúncios foram digitados por corretores num site, e
          chegam sujos: números escritos como texto, o mesmo bairro com várias grafias, anúncios republicados com outro id,
          áreas sem a vírgula, zeros que querem dizer "não sei". Os dados são simulados, então
          <code>gerar_anuncios</code> devolve também a tabela <code>verdade</code>, com os valores certos. Cada decisão de
          limpeza vai ser medida contra ela.
        </p>
        <p>
          <strong>Esta etapa:</strong> <code>'R$ 2.350,00'</code> e <code>'85,5 m²'</code> são textos, e com texto não se
          faz conta. Complete:
        </p>
        <ul>
          <li>
            <strong><code>para_numero(s)</code></strong> (no esqueleto, vazia): devolve o número escrito em <code>s</code>.
            Para <code>None</code>, NaN ou um texto sem nada além de espaços, devolve <code>np.nan</code>;
          </li>
          <li>
            <strong><code>df</code></strong>: uma cópia de <code>bruto</code> com <code>area</code>,
            <code>condominio</code> e <code>aluguel</code> convertidos por ela.
          </li>
        </ul>
      `,
      esqueleto: py`
        bruto, verdade = gerar_anuncios(1)
        print(bruto.head())
        print(bruto.dtypes)

        def para_numero(s):
            pass
      `,
      dica: "Comece pelos vazios: if s is None or isinstance(s, float). Depois tire 'R$', 'm²' e os espaços. Só então apague os pontos e troque a vírgula por ponto, nesta ordem.",
      codigo: py`
        bruto, verdade = gerar_anuncios(1)

        def para_numero(s):
            if s is None or isinstance(s, float):
                return np.nan
            s = s.replace('R$', '').replace('m²', '').strip()
            return float(s.replace('.', '').replace(',', '.')) if s else np.nan

        df = bruto.copy()
        for c in ['area', 'condominio', 'aluguel']:
            df[c] = df[c].map(para_numero)
        print(df[['area', 'condominio', 'aluguel']].describe().round(1))
      `,
      verificacao: py`
        ${REF}
        _checar("para_numero('R$ 2.350,00') dá 2350", lambda: _perto(para_numero('R$ 2.350,00'), 2350))
        _checar("para_numero('85,5 m²') dá 85,5", lambda: _perto(para_numero('85,5 m²'), 85.5))
        _checar("o ponto é milhar: '1.200' dá 1200", lambda: _perto(para_numero('1.200'), 1200))
        _checar('None, NaN e texto vazio viram NaN', lambda: all(np.isnan(para_numero(s)) for s in [None, np.nan, '', '  ']))
        _checar('as três colunas viraram números', lambda: all(df[c].dtype.kind == 'f' for c in ['area', 'condominio', 'aluguel']))
        _checar('nenhum aluguel se perdeu na conversão', lambda: df['aluguel'].notna().all() and len(df) == len(bruto))
        _checar('os ausentes continuam ausentes', lambda: df['area'].isna().sum() == bruto['area'].isna().sum())
      `,
    },
    {
      titulo: 'Um bairro, cinco grafias',
      enunciado: html`
        <p>
          A coluna <code>bairro</code> tem 60 textos diferentes para 12 bairros, e <code>tipo</code> tem 10 para 3 tipos. No
          one-hot encoding, cada texto viraria uma coluna, e o modelo aprenderia a Savassi cinco vezes, com um quinto dos
          anúncios em cada uma. Complete:
        </p>
        <ul>
          <li>
            <strong><code>normalizar(s)</code></strong> (no esqueleto, vazia): devolve o texto sem acentos, em minúsculas,
            sem espaços nas pontas e com um espaço só entre as palavras;
          </li>
          <li><strong><code>df['bairro']</code></strong>: a coluna normalizada;</li>
          <li>
            <strong><code>df['tipo']</code></strong>: a coluna normalizada e, depois, com os apelidos trocados pelo
            dicionário <code>SINONIMOS</code> (no esqueleto).
          </li>
        </ul>
      `,
      esqueleto: py`
        import unicodedata

        def normalizar(s):
            pass

        SINONIMOS = {'apto': 'apartamento', 'apto.': 'apartamento', 'kit': 'kitnet', 'kitnete': 'kitnet'}
      `,
      dica: "unicodedata.normalize('NFKD', s) separa cada letra do seu acento, e .encode('ascii', 'ignore').decode() joga os acentos fora. ' '.join(s.lower().split()) cuida das maiúsculas e dos espaços. Em tipo, primeiro map(normalizar), depois replace(SINONIMOS).",
      codigo: py`
        import unicodedata

        def normalizar(s):
            s = unicodedata.normalize('NFKD', s).encode('ascii', 'ignore').decode()
            return ' '.join(s.lower().split())

        SINONIMOS = {'apto': 'apartamento', 'apto.': 'apartamento', 'kit': 'kitnet', 'kitnete': 'kitnet'}
        df['bairro'] = df['bairro'].map(normalizar)
        df['tipo'] = df['tipo'].map(normalizar).replace(SINONIMOS)
        print(df['tipo'].value_counts())
        print('bairros:', df['bairro'].nunique())
      `,
      verificacao: py`
        ${REF}
        _checar("normalizar('  Santo  ANTÔNIO ') dá 'santo antonio'", lambda: normalizar('  Santo  ANTÔNIO ') == 'santo antonio')
        _checar('sobram exatamente 3 tipos', lambda: set(df['tipo']) == {'apartamento', 'casa', 'kitnet'})
        _checar('sobram exatamente 12 bairros', lambda: df['bairro'].nunique() == 12)
        _checar('nenhum bairro com acento ou maiúscula', lambda: all(b == normalizar(b) for b in df['bairro'].unique()))
      `,
    },
    {
      titulo: 'Republicações com id novo',
      enunciado: html`
        <p>
          Para um anúncio voltar ao topo do site, o corretor o publica de novo. A cópia ganha outro
          <code>id_anuncio</code>, e por isso nenhuma linha é igual a outra em tudo. O esqueleto traz <code>CHAVE</code>,
          todas as colunas menos o id; <code>teste</code>, um sorteio de 25% das linhas; e <code>chaves</code>, a chave de
          cada linha num texto só. Crie:
        </p>
        <ul>
          <li><strong><code>n_exatas</code></strong>: quantas linhas o <code>duplicated()</code> acha com todas as colunas;</li>
          <li>
            <strong><code>dup</code></strong> e <strong><code>n_dup</code></strong>: as linhas repetidas na
            <code>CHAVE</code> (True da segunda aparição em diante) e quantas são;
          </li>
          <li>
            <strong><code>frac_copia</code></strong>: a fração das linhas de <code>teste</code> cuja chave também aparece
            fora dele. É o vazamento de quem separa treino e teste antes de tirar as cópias.
          </li>
        </ul>
        <p>
          Por fim, tire os # das duas últimas linhas. Elas removem as cópias de <strong><code>df</code></strong> e guardam
          em <strong><code>v</code></strong> a verdade das linhas que ficaram.
        </p>
      `,
      esqueleto: py`
        CHAVE = ['tipo', 'bairro', 'quartos', 'area', 'condominio', 'aluguel']
        teste = np.random.RandomState(0).uniform(size=len(df)) < 0.25
        chaves = df[CHAVE].astype(str).agg('|'.join, axis=1)

        # Crie n_exatas, dup, n_dup e frac_copia

        # v = verdade[~dup].reset_index(drop=True)
        # df = df[~dup].reset_index(drop=True)
      `,
      dica: 'df.duplicated(CHAVE) compara só essas colunas. Para frac_copia, chaves[teste].isin(set(chaves[~teste])) diz quais chaves do teste existem fora dele. Depois, descomente as duas últimas linhas.',
      codigo: py`
        CHAVE = ['tipo', 'bairro', 'quartos', 'area', 'condominio', 'aluguel']
        teste = np.random.RandomState(0).uniform(size=len(df)) < 0.25
        chaves = df[CHAVE].astype(str).agg('|'.join, axis=1)

        n_exatas = df.duplicated().sum()
        dup = df.duplicated(CHAVE)
        n_dup = dup.sum()
        frac_copia = chaves[teste].isin(set(chaves[~teste])).mean()
        print(f'iguais em tudo: {n_exatas} | iguais na chave: {n_dup} | do teste, com cópia no treino: {frac_copia:.1%}')

        v = verdade[~dup].reset_index(drop=True)
        df = df[~dup].reset_index(drop=True)
      `,
      verificacao: py`
        ${REF}
        _checar('o duplicated() puro não acha nada', lambda: n_exatas == 0)
        _checar('a chave acha todas as republicações', lambda: n_dup == ${medidas.republicados.pelaChave})
        _checar('frac_copia confere', lambda: _perto(frac_copia, 0.0845, 0.001))
        _checar('df e v ficaram com 3000 linhas, sem cópias', lambda: len(df) == len(v) == 3000 and not df.duplicated(CHAVE).any())
      `,
    },
    {
      titulo: 'Zeros e vírgulas esquecidas',
      enunciado: html`
        <p>
          Nenhum imóvel tem 0 m²: o zero quer dizer "não sei", e o esqueleto já o troca por NaN. Sobra outro erro. Quem
          digita 855 no lugar de 85,5 multiplica a área por 10. Para achá-lo, compare cada área com a de imóveis parecidos.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>razao</code></strong>: a área dividida pela mediana das áreas do mesmo <code>tipo</code> e com os
            mesmos <code>quartos</code>;
          </li>
          <li><strong><code>suspeito</code></strong>: as linhas com <code>razao</code> maior que 5;</li>
          <li>
            <strong><code>marcado_z</code></strong>, para comparar: as linhas com |z| &gt; 3, com a média e o desvio da coluna
            inteira.
          </li>
        </ul>
        <p>A coluna <code>v['erro_area']</code> diz quais são os erros de verdade. Meça:</p>
        <ul>
          <li><strong><code>prec_razao</code></strong>: dos suspeitos, a fração que é erro;</li>
          <li>
            <strong><code>rec_razao</code></strong> e <strong><code>rec_z</code></strong>: dos erros, a fração que cada regra
            achou.
          </li>
        </ul>
        <p>
          Por fim, divida por 10 as áreas suspeitas em <strong><code>df</code></strong>. Corrigir é melhor que apagar: o
          resto do anúncio está certo.
        </p>
      `,
      ...continuar(
        py`
          df['area'] = df['area'].replace(0, np.nan)
        `,
        py`
          razao = df['area'] / df.groupby(['tipo', 'quartos'])['area'].transform('median')
          suspeito = razao > 5
          marcado_z = ((df['area'] - df['area'].mean()) / df['area'].std()).abs() > 3

          erro = v['erro_area']
          prec_razao = (suspeito & erro).sum() / suspeito.sum()
          rec_razao = (suspeito & erro).sum() / erro.sum()
          rec_z = (marcado_z & erro).sum() / erro.sum()
          print(f'razão: precisão {prec_razao:.0%}, recall {rec_razao:.0%} | z-score: recall {rec_z:.0%}')
          print(f'menor razão entre os erros: {razao[erro].min():.1f} | maior entre as outras: {razao[~erro].max():.1f}')

          df.loc[suspeito, 'area'] = df.loc[suspeito, 'area'] / 10
        `,
      ),
      dica: "df.groupby(['tipo', 'quartos'])['area'].transform('median') devolve, para cada linha, a mediana do seu grupo. A precisão é (suspeito & v['erro_area']).sum() / suspeito.sum().",
      verificacao: py`
        ${REF}
        _e = v['erro_area']
        _checar('não sobrou área zero', lambda: not (df['area'] == 0).any())
        _checar('a razão acha todos os erros sem alarme falso', lambda: _perto(prec_razao, 1) and _perto(rec_razao, 1))
        _checar('o z-score global deixa erros passarem', lambda: rec_z < 0.95)
        _checar('as áreas corrigidas batem com o gabarito', lambda: np.allclose(df.loc[_e, 'area'], v.loc[_e, 'area']))
        _checar('nenhuma área acima de 400 m²', lambda: df['area'].max() < 400)
        _checar('rec_z confere', lambda: np.isclose(rec_z, 0.8611, atol=0.01))
      `,
    },
    {
      titulo: 'Faltou ou não se aplica?',
      enunciado: html`
        <p>
          O condomínio está vazio em muitos anúncios, por dois motivos. Casa não paga condomínio: o valor é conhecido, zero,
          e só não foi escrito. Apartamento e kitnet pagam, e alguém deixou de informar. O esqueleto traz <code>casa</code>,
          que marca as casas. Faça, nesta ordem:
        </p>
        <ol>
          <li>ponha 0.0 no <code>condominio</code> das casas, em <strong><code>df</code></strong>;</li>
          <li>crie <strong><code>falta_cond</code></strong>: as linhas em que ele continua vazio;</li>
          <li>
            crie <strong><code>aluguel_falta</code></strong>, o aluguel médio dessas linhas, e
            <strong><code>aluguel_info</code></strong>, o das linhas que não são casas e informam o condomínio.
          </li>
        </ol>
        <p>Se a falta fosse ao acaso, as duas médias seriam parecidas.</p>
      `,
      ...continuar(
        py`
          casa = df['tipo'] == 'casa'
        `,
        py`
          vazio = df['condominio'].isna()
          print(f'condomínio vazio: {vazio[casa].mean():.0%} das casas, {vazio[~casa].mean():.0%} dos outros')

          df.loc[casa, 'condominio'] = 0.0
          falta_cond = df['condominio'].isna()
          aluguel_falta = df.loc[falta_cond, 'aluguel'].mean()
          aluguel_info = df.loc[~casa & ~falta_cond, 'aluguel'].mean()
          print(f'aluguel médio: {aluguel_falta:.0f} sem o condomínio, {aluguel_info:.0f} com ele')
          print(f"condomínio médio que não foi informado: {v.loc[falta_cond, 'condominio'].mean():.0f}")
        `,
      ),
      dica: "df.loc[casa, 'condominio'] = 0.0 vem primeiro. Para aluguel_info, as linhas são ~casa & ~falta_cond.",
      verificacao: py`
        ${REF}
        _c = df['tipo'] == 'casa'
        _f = df['condominio'].isna()
        def _tipos():
            """Os tipos das linhas de falta_cond: uma marca para cada linha de df, as linhas vazias ou os índices delas."""
            if isinstance(falta_cond, pd.DataFrame):
                return list(falta_cond['tipo'])
            if len(falta_cond) == len(df):
                return list(df['tipo'][np.asarray(falta_cond) == 1])
            return list(df['tipo'][falta_cond.index if isinstance(falta_cond, pd.Series) else falta_cond])
        _checar('as casas ficaram com condomínio 0', lambda: (df.loc[_c, 'condominio'] == 0).all())
        _checar('falta_cond só tem apartamentos e kitnets', lambda: 'casa' not in _tipos() and len(_tipos()) > 300)
        _checar('aluguel_falta e aluguel_info conferem', lambda: _perto(aluguel_falta, df.loc[_f, 'aluguel'].mean()) and _perto(aluguel_info, df.loc[~_c & ~_f, 'aluguel'].mean()))
        _checar('quem esconde o condomínio paga aluguel bem maior', lambda: aluguel_falta > 1.3 * aluguel_info)
      `,
    },
    {
      titulo: 'O preço de preencher',
      enunciado: html`
        <p>
          Quanto custa preencher as áreas que faltam? O esqueleto traz <code>falta_area</code>, as linhas sem área;
          <code>p</code>, a fração delas; e <code>real</code>, as áreas verdadeiras dessas linhas. Não mude o
          <code>df</code>: na próxima etapa, quem preenche é o modelo. Crie:
        </p>
        <ul>
          <li>
            <strong><code>rmse_global</code></strong>: a raiz do erro quadrático médio, nessas linhas, de preencher com a
            mediana de todas as áreas;
          </li>
          <li>
            <strong><code>rmse_grupo</code></strong>: o mesmo, com a mediana do mesmo <code>tipo</code> e dos mesmos
            <code>quartos</code>;
          </li>
          <li>
            <strong><code>razao_var</code></strong>: a variância da coluna preenchida com a <em>média</em>, dividida pela
            variância dos valores observados;
          </li>
          <li>
            <strong><code>corr_obs</code></strong> e <strong><code>corr_media</code></strong>: a correlação entre área e
            aluguel antes de preencher e depois de preencher com a média.
          </li>
        </ul>
        <p>Compare <code>razao_var</code> com 1 − p, e <code>corr_media</code> com <code>corr_obs</code> × √(1 − p).</p>
      `,
      ...continuar(
        py`
          falta_area = df['area'].isna()
          p = falta_area.mean()
          real = v.loc[falta_area, 'area']
        `,
        py`
          def rmse(preenchida):
              return np.sqrt(((preenchida[falta_area] - real) ** 2).mean())

          rmse_global = rmse(df['area'].fillna(df['area'].median()))
          rmse_grupo = rmse(df['area'].fillna(df.groupby(['tipo', 'quartos'])['area'].transform('median')))

          com_media = df['area'].fillna(df['area'].mean())
          razao_var = com_media.var() / df['area'].var()
          corr_obs = df['area'].corr(df['aluguel'])
          corr_media = com_media.corr(df['aluguel'])

          print(f'faltam {p:.1%} das áreas')
          print(f'erro: {rmse_global:.1f} m² com a mediana global, {rmse_grupo:.1f} m² com a do grupo')
          print(f'variância: {razao_var:.3f} | 1 - p: {1 - p:.3f}')
          print(f'correlação: {corr_media:.3f} | prevista: {corr_obs * np.sqrt(1 - p):.3f}')
        `,
      ),
      dica: "Preencha uma cópia: df['area'].fillna(...) não muda o df. Para o grupo, passe ao fillna a mediana de cada linha, com groupby e transform('median'). O erro conta só as linhas de falta_area.",
      verificacao: py`
        ${REF}
        _m = df.groupby(['tipo', 'quartos'])['area'].transform('median')
        _p = df['area'].isna().mean()
        _checar('o df continua com as áreas ausentes', lambda: df['area'].isna().sum() == falta_area.sum() > 200)
        _checar('a mediana do grupo erra bem menos que a global', lambda: rmse_grupo < rmse_global / 3)
        _checar('rmse_grupo confere', lambda: _perto(rmse_grupo, np.sqrt(((_m[falta_area] - real) ** 2).mean())))
        _checar('a variância encolhe por 1 - p', lambda: _perto(razao_var, 1 - _p, 0.01))
        _checar('a correlação encolhe por raiz de 1 - p', lambda: _perto(corr_media, corr_obs * np.sqrt(1 - _p), 0.01))
        _checar('rmse_global confere', lambda: np.isclose(rmse_global, 48.1, rtol=0.02))
      `,
    },
    {
      titulo: 'Quanto a limpeza vale no modelo',
      enunciado: html`
        <p>
          Hora de medir em reais. O esqueleto traz <code>sujo</code>, a base só com as etapas 1 a 3, e
          <code>mae(m, dados)</code>, o erro médio absoluto do modelo <code>m</code> em validação cruzada. Complete
          <strong><code>modelo(indicador)</code></strong>, que devolve um <code>TransformedTargetRegressor</code>:
        </p>
        <ul>
          <li>o alvo é o logaritmo do aluguel: <code>func=np.log</code> e <code>inverse_func=np.exp</code>;</li>
          <li>o <code>regressor</code> é um pipeline de duas partes, um <code>ColumnTransformer</code> e <code>Ridge(alpha=1.0)</code>;</li>
          <li>
            em <code>area</code> e <code>condominio</code>, um <code>SimpleImputer</code> com a mediana e
            <code>add_indicator=indicador</code>;
          </li>
          <li>em <code>tipo</code> e <code>bairro</code>, um <code>OneHotEncoder</code> que ignora categorias desconhecidas;</li>
          <li>a coluna que sobra, <code>quartos</code>, passa direto.</li>
        </ul>
        <p>
          Com a imputação dentro do pipeline, a mediana de cada rodada vem só da parte de treino. A do condomínio inclui os
          zeros das casas. Para prever, isso quase não muda nada; num relatório, calcule-a só entre quem paga.
        </p>
        <p>
          Crie <strong><code>mae_sujo</code></strong>, com <code>modelo(False)</code> em <code>sujo</code>;
          <strong><code>mae_limpo</code></strong>, com o mesmo modelo em <code>df</code>; e
          <strong><code>mae_ind</code></strong>, com <code>modelo(True)</code> em <code>df</code>.
        </p>
      `,
      esqueleto: py`
        ${ESQUELETO_MODELO}

        def modelo(indicador):
            pass
      `,
      dica: "ColumnTransformer([('num', SimpleImputer(...), ['area', 'condominio']), ('cat', OneHotEncoder(handle_unknown='ignore'), ['tipo', 'bairro'])], remainder='passthrough'). Junte-o ao Ridge com make_pipeline e devolva TransformedTargetRegressor(regressor=..., func=np.log, inverse_func=np.exp).",
      codigo: py`
        ${ESQUELETO_MODELO}

        def modelo(indicador):
            colunas = ColumnTransformer([
                ('num', SimpleImputer(strategy='median', add_indicator=indicador), ['area', 'condominio']),
                ('cat', OneHotEncoder(handle_unknown='ignore'), ['tipo', 'bairro']),
            ], remainder='passthrough')
            return TransformedTargetRegressor(
                regressor=make_pipeline(colunas, Ridge(alpha=1.0)), func=np.log, inverse_func=np.exp)

        mae_sujo = mae(modelo(False), sujo)
        mae_limpo = mae(modelo(False), df)
        mae_ind = mae(modelo(True), df)
        print(f'erro médio: R$ {mae_sujo:.0f} sujo | R$ {mae_limpo:.0f} limpo | R$ {mae_ind:.0f} com indicador')
      `,
      verificacao: py`
        ${REF}
        def _colunas(indicador):
            X = df[['tipo', 'bairro', 'quartos', 'area', 'condominio']]
            return modelo(indicador).fit(X, df['aluguel']).regressor_[0].transform(X.head(50)).shape[1]
        _checar('modelo(True) cria as colunas indicadoras', lambda: _colunas(True) == _colunas(False) + 2)
        _checar('mae_limpo confere', lambda: _perto(mae_limpo, 295.9, 0.5))
        _checar('limpar tirou mais de R$ 15 do erro', lambda: mae_sujo - mae_limpo > 15)
        _checar('o indicador ajuda, porque a falta do condomínio é informativa', lambda: mae_ind < mae_limpo - 2)
        _checar('mae_sujo, mae_limpo e mae_ind conferem',
                lambda: np.allclose([mae_sujo, mae_limpo, mae_ind], [322.3, 295.9, 289.9], rtol=0.01))
        def _linha_sem_area():
            X = df[['tipo', 'bairro', 'quartos', 'area', 'condominio']]
            novo = X[X['area'].notna()].head(1).assign(area=np.nan, bairro='bairro novo')
            linha = modelo(False).fit(X, df['aluguel']).regressor_[0].transform(novo)
            return linha.toarray() if hasattr(linha, 'toarray') else np.asarray(linha)
        _checar('num anúncio de um bairro novo, a área que falta vira a mediana',
                lambda: np.isclose(_linha_sem_area().astype(float), df['area'].median()).any())
      `,
    },
    {
      titulo: 'Um portão para os dados novos',
      enunciado: html`
        <p>
          Em produção chegam lotes novos toda semana. Cada um passa pela mesma limpeza do treino e, depois, por um portão
          que o compara com o treino. O esqueleto traz <code>MED_REF</code>, a área mediana de cada par (tipo, quartos), e
          <code>perfil</code>, com as <code>colunas</code>, a fração ausente (<code>falta</code>), a <code>faixa</code> e as
          <code>categorias</code> do treino.
        </p>
        <p>
          Complete <strong><code>limpar(bruto)</code></strong>, que devolve uma cópia limpa como nas etapas 1 a 5: números,
          textos, cópias, zeros, vírgulas e condomínio das casas. A mediana de cada grupo vem de <code>MED_REF</code>, nunca
          do lote. Grupo que não está lá não é corrigido.
        </p>
        <p>
          Complete <strong><code>validar(lote)</code></strong>, que devolve uma lista de textos, um por problema, regra por
          regra, nesta ordem. Uma lista vazia quer dizer que o lote passa.
        </p>
        <ol>
          <li>Coluna do perfil que não veio: <code>'area: coluna ausente'</code>.</li>
          <li>
            Fração ausente maior que a do treino + 0,10: <code>'area: 54% de ausentes (treino: 9%)'</code>.
          </li>
          <li>
            Coluna de <code>NUM</code> com mais de 5% das linhas do lote fora da faixa:
            <code>'area: 12% fora da faixa do treino'</code>. Uma linha sem valor não está fora, mas conta no total.
          </li>
          <li>
            Em <code>tipo</code> e <code>bairro</code>, valores que o treino não tinha, em ordem alfabética:
            <code>"bairro: categorias novas ['centro']"</code>.
          </li>
        </ol>
        <p>
          Por fim, tire os # das últimas linhas. Elas criam <strong><code>lote</code></strong>, um lote bom, e
          <strong><code>ruim</code></strong>, o mesmo lote estragado de três jeitos.
        </p>
      `,
      esqueleto: py`
        ${ESQUELETO_PORTAO}

        def limpar(bruto):
            pass

        def validar(lote):
            problemas = []
            return problemas

        novo, _ = gerar_anuncios(7, 400)
        # lote = limpar(novo)
        # ruim = lote.copy()
        # ruim['condominio'] = ruim['condominio'] * 100
        # ruim.loc[:59, 'bairro'] = 'belvedere'
        # ruim.loc[::2, 'area'] = np.nan
        # print(validar(lote))
        # print(validar(ruim))
      `,
      dica: "Em limpar, a mediana de cada linha é [MED_REF.get(par, np.nan) for par in zip(d['tipo'], d['quartos'])]. Em validar, escreva um for para cada regra, e pule as colunas que não vieram. As categorias novas são set(lote[c]) - perfil['categorias'][c].",
      codigo: py`
        ${ESQUELETO_PORTAO}

        def limpar(bruto):
            d = bruto.copy()
            for c in ['area', 'condominio', 'aluguel']:
                d[c] = d[c].map(para_numero)
            d['bairro'] = d['bairro'].map(normalizar)
            d['tipo'] = d['tipo'].map(normalizar).replace(SINONIMOS)
            d = d.drop_duplicates(CHAVE).reset_index(drop=True)

            d['area'] = d['area'].replace(0, np.nan)
            mediana = np.array([MED_REF.get(par, np.nan) for par in zip(d['tipo'], d['quartos'])])
            d['area'] = d['area'].where(~(d['area'] / mediana > 5), d['area'] / 10)
            d.loc[d['tipo'] == 'casa', 'condominio'] = 0.0
            return d

        def validar(lote):
            problemas = [f'{c}: coluna ausente' for c in perfil['colunas'] if c not in lote]
            for c in perfil['colunas']:
                if c in lote and lote[c].isna().mean() > perfil['falta'][c] + 0.10:
                    problemas.append(f"{c}: {lote[c].isna().mean():.0%} de ausentes (treino: {perfil['falta'][c]:.0%})")
            for c in NUM:
                if c in lote:
                    baixo, alto = perfil['faixa'][c]
                    fora = ((lote[c] < baixo) | (lote[c] > alto)).mean()
                    if fora > 0.05:
                        problemas.append(f'{c}: {fora:.0%} fora da faixa do treino')
            for c in ['tipo', 'bairro']:
                novas = set(lote[c]) - perfil['categorias'][c] if c in lote else set()
                if novas:
                    problemas.append(f'{c}: categorias novas {sorted(novas)}')
            return problemas

        novo, _ = gerar_anuncios(7, 400)
        lote = limpar(novo)
        ruim = lote.copy()
        ruim['condominio'] = ruim['condominio'] * 100
        ruim.loc[:59, 'bairro'] = 'belvedere'
        ruim.loc[::2, 'area'] = np.nan
        print('lote bom:', validar(lote))
        print('lote ruim:')
        for problema in validar(ruim):
            print('-', problema)
      `,
      verificacao: py`
        ${REF}
        _bruto, _verdade = _gerar_anuncios(1)
        _v = _verdade.drop_duplicates(['tipo', 'bairro', 'quartos', 'area', 'condominio', 'aluguel'])
        _certos = {'area': _v['area'].mask(_v['falta_area'] | _v['area_zero']),
                   'condominio': _v['condominio'].mask(_v['falta_cond'])}
        def _reproduz():
            d = limpar(_bruto.copy()).infer_objects()
            return len(d) == len(_v) and all(np.allclose(d[c], _certos[c], equal_nan=True) for c in _certos)

        def _sem_mexer():
            lote = _bruto[:50].copy()
            limpar(lote)
            return lote.equals(_bruto[:50])

        _checar('limpar(bruto) reproduz o df das etapas 1 a 5', _reproduz)
        _checar('limpar devolve uma cópia: o lote que recebe fica como veio', _sem_mexer)
        _checar('o lote limpo passa sem alarmes', lambda: validar(lote) == [])
        _checar('pega a metade das áreas vazia', lambda: any(t.startswith('area') for t in validar(ruim)))
        _checar('pega o condomínio em centavos', lambda: any(t.startswith('condominio') for t in validar(ruim)))
        _checar('pega o bairro novo', lambda: any(t.startswith('bairro') and 'belvedere' in t for t in validar(ruim)))
        _checar('pega uma coluna que sumiu',
                lambda: all(validar(lote.drop(columns=c)) == [f'{c}: coluna ausente'] for c in ['aluguel', 'tipo']))
        _i = _verdade['erro_area'].idxmax()
        _sozinho = _bruto.loc[[_i]].reset_index(drop=True)
        _checar('a mediana vem de MED_REF: um lote de um anúncio só também é corrigido',
                lambda: _perto(limpar(_sozinho)['area'].iloc[0], _verdade['area'][_i]))
        # Só a última área está sem a vírgula: comparada com as outras do lote, seria corrigida.
        _de_9_quartos = _bruto[:_i + 1].assign(tipo='Casa', quartos=9)
        _checar('a área de um grupo que não está em MED_REF fica como veio',
                lambda: _perto(limpar(_de_9_quartos)['area'].astype(float).max(), 10 * _verdade['area'][_i]))

        import re as _re
        def _iguais(textos, certos):
            numeros = lambda t: [int(x) for x in _re.findall(r'\d+', t)]
            return len(textos) == len(certos) and all(
                _re.sub(r'\d+', '#', a) == _re.sub(r'\d+', '#', b)
                and all(abs(x - y) <= 1 for x, y in zip(numeros(a), numeros(b)))
                for a, b in zip(textos, certos))
        # São 60% de todas as linhas, ou 71% das que informam o condomínio: a checagem seguinte diz qual.
        _checar('os textos de validar(ruim) são os do enunciado, na ordem',
                lambda: any(_iguais(validar(ruim), [
                    'area: 53% de ausentes (treino: 9%)', f'condominio: {fora}% fora da faixa do treino',
                    "bairro: categorias novas ['belvedere']"]) for fora in (60, 71)))
        _checar('validar(ruim) acha 60% das linhas com o condomínio fora da faixa: a linha sem valor conta no total',
                lambda: any(t.startswith('condominio') and abs(int(_re.search(r'\d+', t)[0]) - 60) <= 1
                            for t in validar(ruim)))
        def _trocando(coluna, valor, passo):
            d = lote.reset_index(drop=True)
            d.loc[::passo, coluna] = valor
            return validar(d)
        _checar('apagar uma área em cada cinco dá alarme; uma em cada dez, não',
                lambda: len(_trocando('area', np.nan, 5)) == 1 and _trocando('area', np.nan, 10) == [])
        _checar('um aluguel de R$ 1 em cada dez dá alarme; um em cada cinquenta, não',
                lambda: len(_trocando('aluguel', 1.0, 10)) == 1 and _trocando('aluguel', 1.0, 50) == [])
        _novos = ['anchieta', 'belvedere', 'centro', 'floresta', 'gutierrez']
        def _com_novos():
            d = lote.reset_index(drop=True)
            d.loc[:4, 'bairro'] = _novos[::-1]
            return validar(d)
        _checar('as categorias novas vêm em ordem alfabética',
                lambda: _com_novos() == [f'bairro: categorias novas {_novos}'])
      `,
    },
  ],
});
