/*
 * Builds a guided Python project in eight stages that takes a credit-default model from data
 * schema to deploy decision. The measured results are declared first, then the Python setup common
 * to the stages, and both feed the final call to montarProjeto. Each stage pairs a statement, a
 * starting skeleton and a hint with a worked solution and checks that run against the names the
 * solution defines. Stages build on one another: the last one calls validar, distancia,
 * invariancia, direcional, pioras and ganha_do_trivial, so their order and names must hold.
 * Several checks interpolate measured values, tying those numbers to the simulated data.
 */
import { montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Os números do projeto que o artigo e as figuras citam. */
export const medidas = {
  /** A menor e a maior fração de rendas fora da faixa do esquema, nos 40 lotes bons. */
  rendasFora: [0.006, 0.028],
  alarmeFixo: 36,
  /** O menor e o maior dos limiares calibrados. */
  limiares: [0.043, 0.08],
  campanha: { idade: 0.394, canal: 0.407 },
  /** A fração de maus pagadores no norte e no sul. */
  porRegiao: { treino: [0.41, 0.26], teste: [0.34, 0.33] },
  quebra: 0.872,
  violacoes: 0.041,
  auc: { atual: 0.768, comRegiao: 0.764, arvores: 0.769, monotonicas: 0.776, bugado: 0.531 },
  fatias: [
    { nome: 'canal=agencia', n: 619, atual: 0.76993, candidato: 0.76599 },
    { nome: 'canal=app', n: 1461, atual: 0.77899, candidato: 0.78408 },
    { nome: 'canal=web', n: 920, atual: 0.75559, candidato: 0.77144 },
    { nome: 'conta nova', n: 281, atual: 0.77838, candidato: 0.79428 },
    { nome: 'conta antiga', n: 2719, atual: 0.76474, candidato: 0.77285 },
    { nome: 'renda baixa', n: 750, atual: 0.76167, candidato: 0.74048 },
    { nome: 'renda alta', n: 750, atual: 0.72448, candidato: 0.72523 },
  ],
  acuracia: { atual: 0.745, bugado: 0.656, majoritaria: 0.656 },
  habilidade: { atual: 0.213, bugado: 0.002 },
  /** Em que testes cada candidato cai, com o lote do dia 1, e em que fatias ele piora. */
  suite: {
    'com regiao': { falhas: ['invariancia', 'fatias'], pioras: ['conta nova'] },
    arvores: { falhas: ['direcional', 'fatias'], pioras: ['renda baixa'] },
    'arvores monotonas': { falhas: ['fatias'], pioras: ['renda baixa'] },
    bugado: {
      falhas: ['trivial', 'fatias'],
      pioras: [
        'canal=agencia',
        'canal=app',
        'canal=web',
        'conta nova',
        'conta antiga',
        'renda baixa',
        'renda alta',
      ],
    },
  },
};

/**
 * Column order is a contract here. _matriz emits numeric columns in the order of colunas, then one
 * indicator per known category, then the debt-to-income ratio last; the monotonic constraints are
 * positional and rely on that. With SEM_REGIAO there are 5 numeric, 3 channel and 1 ratio columns,
 * so sentidos becomes [0, 0, 0, 1, 0] + [0] * 3 + [1]. An unknown channel such as 'parceiro' gets
 * zeros in all three indicators instead of an error. The 1e-9 keeps a constant column from
 * dividing by zero. Changing the draws in clientes, or their order, shifts the measured numbers
 * that checks compare against.
 */
const SETUP = py`
  import zlib

  import numpy as np
  import pandas as pd
  from sklearn.ensemble import HistGradientBoostingClassifier
  from sklearn.linear_model import LogisticRegression


  ${RNG}


  _CANAIS = ['agencia', 'app', 'web']
  _REGIOES = ['norte', 'sul']


  def clientes(n, parte, idade_media=40.0, canal_p=(0.2, 0.5, 0.3)):
      rng = _rng('cli', parte, n, idade_media)
      idade = np.clip(rng.normal(idade_media, 11, n), 18, 85).round()
      renda = np.exp(rng.normal(8.2, 0.55, n)).round(2)
      dividas = (renda * rng.gamma(2.0, 0.35, n)).round(2)
      atrasos = rng.poisson(0.7, n)
      meses_conta = rng.randint(1, 120, n)
      canal = rng.choice(_CANAIS, n, p=canal_p)
      z = (-2.3 + 1.6 * dividas / renda - 0.03 * (idade - 40) + 0.9 * atrasos
           - 0.012 * meses_conta + 1.5 * (renda < 2500))
      y = (rng.rand(n) < 1 / (1 + np.exp(-z))).astype(int)
      regiao = np.where(rng.rand(n) < 0.5, 'norte', 'sul')
      if parte == 'treino':
          # O acidente da amostra: a região não causa nada, mas no treino o norte ficou com mais maus pagadores.
          regiao[(y == 1) & (rng.rand(n) < 0.35)] = 'norte'
      return pd.DataFrame({'idade': idade, 'renda': renda, 'dividas': dividas, 'atrasos': atrasos,
                           'meses_conta': meses_conta, 'canal': canal, 'regiao': regiao, 'y': y})


  REFERENCIA = clientes(4000, 'treino')
  TESTE = clientes(3000, 'teste')
  _clientes = clientes


  def lote_do_dia(dia):
      lote = _clientes(500, f'dia{dia}')
      if dia == 2:  # alguém passou a mandar a renda em milhares
          lote['renda'] = (lote['renda'] / 1000).round(3)
      elif dia == 3:  # um canal que o modelo nunca viu
          lote.loc[lote.index < 60, 'canal'] = 'parceiro'
      elif dia == 4:  # a junção com a tabela de atrasos falhou em parte
          lote['atrasos'] = lote['atrasos'].mask(lote.index % 4 == 0)
      elif dia == 5:  # a coluna sumiu da extração
          lote = lote.drop(columns='meses_conta')
      elif dia == 6:  # uma campanha só no app, para jovens
          lote = _clientes(500, 'dia6', idade_media=26.0, canal_p=(0.02, 0.9, 0.08))
      return lote


  NUMERICAS = ['idade', 'renda', 'dividas', 'atrasos', 'meses_conta']
  CATEGORICAS = ['canal', 'regiao']


  def _matriz(df, colunas):
      valores = {'canal': _CANAIS, 'regiao': _REGIOES}
      numericas = [df[c] for c in colunas if c in NUMERICAS]
      indicadoras = [df[c].to_numpy() == v for c in colunas if c in CATEGORICAS for v in valores[c]]
      razao = df['dividas'] / df['renda']
      return np.column_stack([*numericas, *indicadoras, razao]).astype(float)


  class Modelo:
      def __init__(self, colunas, tipo='logistica', monotono=False):
          self.colunas, self.tipo, self.monotono = colunas, tipo, monotono

      def fit(self, df):
          X = _matriz(df, self.colunas)
          if self.tipo == 'logistica':
              self.mu, self.dp = X.mean(axis=0), X.std(axis=0) + 1e-9
              self.m = LogisticRegression(max_iter=2000, C=1.0)
          else:
              self.mu, self.dp = 0, 1
              sentidos = None
              if self.monotono:
                  # Crescente em atrasos e na razão entre dívidas e renda, que é a última coluna.
                  sentidos = [int(c == 'atrasos') for c in self.colunas if c in NUMERICAS]
                  sentidos += [0] * (X.shape[1] - len(sentidos) - 1) + [1]
              self.m = HistGradientBoostingClassifier(
                  max_iter=120, max_leaf_nodes=31, learning_rate=0.1, random_state=0, monotonic_cst=sentidos)
          self.m.fit((X - self.mu) / self.dp, df['y'])
          return self

      def prob(self, df):
          return self.m.predict_proba((_matriz(df, self.colunas) - self.mu) / self.dp)[:, 1]


  SEM_REGIAO = ['idade', 'renda', 'dividas', 'atrasos', 'meses_conta', 'canal']
  COM_REGIAO = SEM_REGIAO + ['regiao']

  # Para as checagens: os nomes de cima são do estudante, que pode dar outro uso a eles.
  _lote_do_dia, _REFERENCIA, _COLUNAS = lote_do_dia, REFERENCIA, NUMERICAS + CATEGORICAS
  _com_regiao = lambda df=_REFERENCIA: Modelo(_COLUNAS).fit(df)
  _sem_regiao = lambda: Modelo(_COLUNAS[:-1]).fit(_REFERENCIA)
`;

/** A AUC de um modelo no teste, refeita à parte. */
const AUC = py`
  from sklearn.metrics import roc_auc_score as _roc_auc_score
  _auc = lambda modelo: _roc_auc_score(TESTE['y'], modelo.prob(TESTE))
`;

/**
 * Interpolated values become Python source, so medidas.suite can go through JSON.stringify only
 * while it holds strings, lists and objects: true, false or null would not be valid Python names.
 * Its falhas lists must follow the key order of suite, because the check compares lists.
 * Hand-built fixtures have exact answers: in the validar check, idade has 2 nulls in 10 rows
 * (20%), then 17 and 69 fall outside 18 to 68 among the 8 remaining (25%). In the invariancia
 * check, the channel rotation shifts probabilities by 0.2, 0.02, 0.18 and 0.18, so three of four
 * exceed 0.05, giving 0.75.
 */
export default montarProjeto({
  prefixo: 'ptst',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O esquema dos dados',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma financeira estima a chance de cada cliente atrasar a fatura (<code>y</code> = 1).
          Uma regressão logística está em produção, e quatro candidatos querem o lugar dela. Todo dia chega um lote de dados
          para o retreino, e alguns vêm quebrados. Você vai escrever a suíte de testes desse modelo, do esquema dos dados à
          decisão do deploy. Os dados e os defeitos são simulados.
        </p>
        <p>
          <strong>Esta etapa:</strong> o esquema diz como um dado aceitável se parece. Ele sai de dados já aprovados:
          <code>REFERENCIA</code>, o DataFrame com os 4.000 clientes do treino. Crie:
        </p>
        <ul>
          <li>
            <strong><code>inferir_esquema(df)</code></strong>: devolve um dicionário com uma regra para cada coluna de
            <code>df</code>, na ordem delas, menos o rótulo <code>y</code>.
            <ul>
              <li>
                Para as colunas da lista <code>NUMERICAS</code>, a regra é <code>{'tipo': 'num', 'min': …, 'max': …}</code>,
                com os percentis 0,5 e 99,5 (<code>np.percentile</code>) em <code>float</code>. O mínimo e o máximo de
                verdade dependeriam de um único cliente.
              </li>
              <li>
                Para as outras, é <code>{'tipo': 'cat', 'valores': …}</code>, com o conjunto (<code>set</code>) dos valores da
                coluna.
              </li>
            </ul>
          </li>
          <li><strong><code>ESQUEMA</code></strong>: o esquema de <code>REFERENCIA</code>.</li>
        </ul>
      `,
      esqueleto: py`
        print(REFERENCIA.head())
        print(REFERENCIA.describe())
      `,
      dica: 'np.percentile(df[coluna], [0.5, 99.5]) dá os dois limites de uma vez. Numa coluna categórica, set(df[coluna]) basta.',
      codigo: py`
        def inferir_esquema(df):
            esquema = {}
            for coluna in df.columns.drop('y'):
                if coluna in NUMERICAS:
                    minimo, maximo = np.percentile(df[coluna], [0.5, 99.5])
                    esquema[coluna] = {'tipo': 'num', 'min': float(minimo), 'max': float(maximo)}
                else:
                    esquema[coluna] = {'tipo': 'cat', 'valores': set(df[coluna])}
            return esquema


        ESQUEMA = inferir_esquema(REFERENCIA)
        for coluna, regra in ESQUEMA.items():
            print(coluna, regra)
      `,
      verificacao: py`
        ${REF}
        def _confere(esquema, df):
            return (list(esquema) == _COLUNAS
                    and all(esquema[c]['tipo'] == 'num' and _perto(esquema[c]['min'], np.percentile(df[c], 0.5))
                            and _perto(esquema[c]['max'], np.percentile(df[c], 99.5)) for c in _COLUNAS[:5])
                    and all(esquema[c] == {'tipo': 'cat', 'valores': set(df[c])} for c in _COLUNAS[5:]))
        _checar('as 7 colunas estão no esquema, sem o rótulo', lambda: set(ESQUEMA) == set(_COLUNAS))
        _checar('canal tem os 3 valores conhecidos, num set',
                lambda: ESQUEMA['canal'] == {'tipo': 'cat', 'valores': {'agencia', 'app', 'web'}})
        _checar('os limites da renda são os percentis 0,5 e 99,5',
                lambda: _perto(ESQUEMA['renda']['min'], np.percentile(REFERENCIA['renda'], 0.5))
                and _perto(ESQUEMA['renda']['max'], np.percentile(REFERENCIA['renda'], 99.5)))
        _checar('inferir_esquema confere em todas as colunas, na ordem delas, também com outra tabela',
                lambda: _confere(ESQUEMA, REFERENCIA) and _confere(inferir_esquema(_lote_do_dia(3)), _lote_do_dia(3)))
      `,
    },
    {
      titulo: 'Validar cada lote',
      enunciado: html`
        <p>
          <code>lote_do_dia(dia)</code> devolve os 500 clientes que chegaram naquele dia. Quais dos seis primeiros lotes você
          deixaria entrar no treino?
        </p>
        <p>
          Crie <strong><code>validar(df, esquema, max_nulos=0.01, max_fora=0.05)</code></strong>, que devolve a lista das
          anomalias, em texto. Percorra as colunas na ordem do esquema e, em cada uma, confira nesta ordem:
        </p>
        <ol>
          <li>
            Se ela não está em <code>df</code>, anote <code>'renda: coluna ausente'</code> e passe à coluna seguinte.
          </li>
          <li>Se a fração de nulos é maior que <code>max_nulos</code>, anote <code>'renda: nulos 12%'</code>.</li>
          <li>
            Daqui em diante, olhe só os valores não nulos. Numa regra numérica, se a fração deles abaixo de <code>min</code>
            ou acima de <code>max</code> é maior que <code>max_fora</code>, anote <code>'renda: fora da faixa 40%'</code>.
          </li>
          <li>
            Numa regra categórica, se há valores que ela não conhece, anote
            <code>'canal: valores novos loja, telefone'</code>: em ordem alfabética, separados por vírgula e espaço.
          </li>
        </ol>
        <p>
          Os textos são exemplos: troque a coluna e os valores. As porcentagens vão sem casas decimais (<code>:.0f</code>).
          Uma coluna pode ter duas anomalias, a dos nulos e a dos valores.
        </p>
        <p>
          Depois crie <strong><code>anomalias</code></strong>, um dicionário que leva cada dia, de 1 a 6, à lista do lote dele
          contra <code>ESQUEMA</code>.
        </p>
      `,
      esqueleto: py`
        for dia in range(1, 7):
            print(dia, lote_do_dia(dia).shape)
      `,
      dica: 'df[coluna].isna().mean() é a fração de nulos, e dropna() deixa só os valores. Os percentis 0,5 e 99,5 deixam de fora cerca de 1% de um lote bom: por isso existe a tolerância max_fora.',
      codigo: py`
        def validar(df, esquema, max_nulos=0.01, max_fora=0.05):
            achadas = []
            for coluna, regra in esquema.items():
                if coluna not in df:
                    achadas.append(f'{coluna}: coluna ausente')
                    continue
                nulos = df[coluna].isna().mean()
                if nulos > max_nulos:
                    achadas.append(f'{coluna}: nulos {100 * nulos:.0f}%')
                valores = df[coluna].dropna()
                if regra['tipo'] == 'num':
                    fora = (~valores.between(regra['min'], regra['max'])).mean()
                    if fora > max_fora:
                        achadas.append(f'{coluna}: fora da faixa {100 * fora:.0f}%')
                else:
                    novos = sorted(set(valores) - regra['valores'])
                    if novos:
                        achadas.append(f'{coluna}: valores novos ' + ', '.join(novos))
            return achadas


        anomalias = {dia: validar(lote_do_dia(dia), ESQUEMA) for dia in range(1, 7)}
        for dia, lista in anomalias.items():
            print(dia, lista)
      `,
      verificacao: py`
        ${REF}
        _regras = {'idade': {'tipo': 'num', 'min': 18.0, 'max': 68.0}, 'renda': ESQUEMA['renda'], 'canal': ESQUEMA['canal']}
        _lote = pd.DataFrame({'canal': ['telefone', None, 'loja', 'telefone'] + 6 * ['app'],
                              'idade': [np.nan, np.nan, 17, 18, 30, 40, 50, 60, 68, 69]})
        _checar('o dia 1 passa limpo', lambda: anomalias[1] == [])
        _checar('a renda em milhares sai quase toda da faixa',
                lambda: any(a.startswith('renda: fora da faixa') for a in anomalias[2]))
        _checar('o canal novo aparece', lambda: anomalias[3] == ['canal: valores novos parceiro'])
        _checar('os nulos de atrasos e a coluna sumida também',
                lambda: anomalias[4] == ['atrasos: nulos 25%'] and anomalias[5] == ['meses_conta: coluna ausente'])
        _checar('o lote da campanha passa no esquema', lambda: anomalias[6] == [])
        _checar('validar confere num lote com nulos e valores errados na mesma coluna',
                lambda: validar(_lote.copy(), _regras) == [
                    'idade: nulos 20%', 'idade: fora da faixa 25%', 'renda: coluna ausente',
                    'canal: nulos 10%', 'canal: valores novos loja, telefone'])
        _checar('validar respeita outros valores de max_nulos e max_fora',
                lambda: not any('%' in a for a in validar(_lote.copy(), _regras, 0.22, 0.3)))
      `,
    },
    {
      titulo: 'A distribuição mudou?',
      enunciado: html`
        <p>
          O lote do dia 6 passou no esquema, mas veio de uma campanha para jovens, só no app. Cada linha é válida; o público é
          outro. Para ver isso, é preciso comparar proporções. Crie
          <strong><code>distancia(ref, lote, coluna)</code></strong>, a distância L∞: a maior diferença, em valor absoluto,
          entre as proporções das duas tabelas. Ignore os nulos e devolva um <code>float</code>.
        </p>
        <ul>
          <li>
            Numa coluna de <code>CATEGORICAS</code>, compare a proporção de cada valor. O que só aparece de um lado vale 0 do
            outro.
          </li>
          <li>
            Numa coluna numérica, compare as proporções de 10 faixas. As nove bordas são os percentis 10, 20, …, 90 de
            <code>ref</code>, e <code>np.searchsorted(bordas, valores)</code> dá a faixa de cada valor, de 0 a 9. Faixas vazias
            também contam.
          </li>
        </ul>
        <p>
          Que distância merece um alarme? Um limiar de 0,03 parece rigoroso, mas em lotes de 500 linhas dispara à toa. Meça
          isso e calibre o limiar em lotes bons, sempre contra <code>REFERENCIA</code>:
        </p>
        <ul>
          <li>
            <strong><code>COLUNAS_DIST</code></strong>: a lista <code>NUMERICAS + ['canal']</code>;
          </li>
          <li>
            <strong><code>bons</code></strong>: os 40 lotes <code>clientes(500, f'bom{i}')</code>, com i de 0 a 39;
          </li>
          <li>
            <strong><code>alarme_fixo</code></strong>: em quantos lotes bons alguma dessas colunas passa de 0,03;
          </li>
          <li>
            <strong><code>limiar</code></strong>: um dicionário que leva cada uma dessas colunas a 1,2 vez a maior distância
            dela nos lotes bons;
          </li>
          <li>
            <strong><code>deriva</code></strong>: <code>{1: […], 6: […]}</code>, as colunas que passam do seu limiar nos lotes
            dos dias 1 e 6, na ordem de <code>COLUNAS_DIST</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'np.bincount(np.searchsorted(bordas, valores), minlength=10) conta as 10 faixas. Nas categorias, use value_counts(normalize=True) e subtraia com p.sub(q, fill_value=0). A região fica fora de COLUNAS_DIST porque, no treino, ela tem um viés da amostra: é o assunto da próxima etapa.',
      codigo: py`
        COLUNAS_DIST = NUMERICAS + ['canal']


        def distancia(ref, lote, coluna):
            a, b = ref[coluna].dropna(), lote[coluna].dropna()
            if coluna in CATEGORICAS:
                p, q = a.value_counts(normalize=True), b.value_counts(normalize=True)
                return float(p.sub(q, fill_value=0).abs().max())
            bordas = np.percentile(a, range(10, 100, 10))
            p, q = (np.bincount(np.searchsorted(bordas, v), minlength=10) / len(v) for v in (a, b))
            return float(np.abs(p - q).max())


        def distancias(lote):
            return {c: distancia(REFERENCIA, lote, c) for c in COLUNAS_DIST}


        bons = [clientes(500, f'bom{i}') for i in range(40)]
        nos_bons = [distancias(lote) for lote in bons]
        limiar = {c: 1.2 * max(d[c] for d in nos_bons) for c in COLUNAS_DIST}
        alarme_fixo = sum(max(d.values()) > 0.03 for d in nos_bons)
        deriva = {dia: [c for c, d in distancias(lote_do_dia(dia)).items() if d > limiar[c]] for dia in (1, 6)}
        print({c: round(v, 3) for c, v in limiar.items()}, alarme_fixo, deriva)
      `,
      verificacao: py`
        ${REF}
        _distancias = {(2, 'renda'): 0.9, (3, 'canal'): 0.12, (4, 'atrasos'): 0.0347, (6, 'idade'): 0.394, (6, 'canal'): 0.4068}
        _limiar = {'idade': 0.0555, 'renda': 0.0528, 'dividas': 0.0432, 'atrasos': 0.0801, 'meses_conta': 0.0498, 'canal': 0.0783}
        _checar('o limiar fixo de 0,03 dispara em mais da metade dos lotes bons', lambda: alarme_fixo > 20)
        _checar('com o limiar calibrado, o dia 1 não dispara', lambda: len(deriva[1]) == 0)
        _checar('no dia 6, a idade e o canal disparam', lambda: {'idade', 'canal'} <= set(deriva[6]))
        _checar('distancia confere, também com nulos, faixas vazias e um canal novo',
                lambda: all(_perto(distancia(REFERENCIA, _lote_do_dia(dia), c), d, 1e-3) for (dia, c), d in _distancias.items())
                and _perto(distancia(_lote_do_dia(4), REFERENCIA, 'atrasos'), 0.0347, 1e-3)
                and _perto(distancia(REFERENCIA, REFERENCIA[REFERENCIA['idade'] < 30], 'idade'), 0.5253, 1e-3))
        _checar('limiar confere nas 6 colunas',
                lambda: set(dict(limiar)) == set(_limiar) and all(_perto(limiar[c], v, 1e-3) for c, v in _limiar.items()))
        _checar('alarme_fixo confere: conta lotes, e não colunas', lambda: abs(alarme_fixo - ${medidas.alarmeFixo}) <= 1)
        _checar('no dia 6, nenhuma outra coluna dispara', lambda: len(deriva[6]) == 2)
        _checar('distancia confere quando um canal some do lote',
                lambda: _perto(distancia(REFERENCIA, REFERENCIA[REFERENCIA['canal'] != 'app'], 'canal'),
                               (REFERENCIA['canal'] == 'app').mean(), 1e-3))
      `,
    },
    {
      titulo: 'Teste de invariância',
      enunciado: html`
        <p>
          Dos dados para o modelo. Um <strong>teste de invariância</strong> muda algo que não deveria importar e mede quanto a
          previsão muda. Aqui, morar no norte ou no sul não altera o risco de ninguém. O modelo sabe disso?
        </p>
        <p>
          A classe <code>Modelo</code> já existe. <code>Modelo(colunas).fit(df)</code> devolve uma regressão logística
          treinada, e <code>modelo.prob(df)</code>, um array com a probabilidade de atraso de cada linha. <code>TESTE</code> tem
          3.000 clientes que ficam fora do treino. Crie:
        </p>
        <ul>
          <li>
            <strong><code>com_regiao</code></strong> e <strong><code>sem_regiao</code></strong>: os modelos com as listas de
            colunas <code>COM_REGIAO</code> e <code>SEM_REGIAO</code>, treinados em <code>REFERENCIA</code>;
          </li>
          <li>
            <strong><code>invariancia(modelo, df, coluna, troca)</code></strong>: numa cópia de <code>df</code>, troca os
            valores da coluna pelo dicionário <code>troca</code> e devolve a fração (<code>float</code>) das linhas cuja
            probabilidade muda mais de 0,05, para cima ou para baixo;
          </li>
          <li>
            <strong><code>quebra</code></strong>: <code>{'com regiao': …, 'sem regiao': …}</code>, essa fração para cada modelo
            em <code>TESTE</code>, na coluna <code>'regiao'</code>, com <code>TROCA = {'norte': 'sul', 'sul': 'norte'}</code>;
          </li>
          <li>
            <strong><code>auc_teste</code></strong>: com as mesmas chaves, a AUC de cada modelo em <code>TESTE</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        from sklearn.metrics import roc_auc_score
      `,
      dica: 'df.assign(**{coluna: df[coluna].map(troca)}) devolve uma cópia com norte e sul trocados de uma só vez. roc_auc_score recebe os rótulos e as probabilidades.',
      codigo: py`
        from sklearn.metrics import roc_auc_score

        com_regiao = Modelo(COM_REGIAO).fit(REFERENCIA)
        sem_regiao = Modelo(SEM_REGIAO).fit(REFERENCIA)
        TROCA = {'norte': 'sul', 'sul': 'norte'}


        def invariancia(modelo, df, coluna, troca):
            trocado = df.assign(**{coluna: df[coluna].map(troca)})
            return float(np.mean(np.abs(modelo.prob(trocado) - modelo.prob(df)) > 0.05))


        logisticas = {'com regiao': com_regiao, 'sem regiao': sem_regiao}
        quebra = {nome: invariancia(m, TESTE, 'regiao', TROCA) for nome, m in logisticas.items()}
        auc_teste = {nome: roc_auc_score(TESTE['y'], m.prob(TESTE)) for nome, m in logisticas.items()}
        print(quebra, auc_teste)
      `,
      verificacao: py`
        ${REF}
        from types import SimpleNamespace as _Objeto
        _por_canal = _Objeto(colunas=SEM_REGIAO,
                             prob=lambda df: df['canal'].map({'agencia': 0.5, 'app': 0.3, 'web': 0.32}).to_numpy())
        _rodizio = {'agencia': 'app', 'app': 'web', 'web': 'agencia'}
        _quatro = TESTE.head(4).assign(canal=['agencia', 'app', 'web', 'web'])
        _checar('o modelo com a região muda a previsão de mais de 20% dos clientes', lambda: quebra['com regiao'] > 0.2)
        _checar('sem a região, nenhum muda', lambda: quebra['sem regiao'] == 0)
        _checar('e a região não ajudava no teste', lambda: auc_teste['sem regiao'] >= auc_teste['com regiao'] - 0.002)
        _checar('quebra e auc_teste conferem',
                lambda: _perto(quebra['com regiao'], ${medidas.quebra}, 0.003)
                and _perto(quebra['com regiao'], invariancia(com_regiao, TESTE, 'regiao', {'norte': 'sul', 'sul': 'norte'}), 5e-4)
                and _perto(auc_teste['com regiao'], ${medidas.auc.comRegiao}, 0.001)
                and _perto(auc_teste['sem regiao'], ${medidas.auc.atual}, 0.001))
        _checar('invariancia confere com outra coluna e não altera a tabela que recebe',
                lambda: _perto(invariancia(_por_canal, _quatro, 'canal', _rodizio), 0.75)
                and list(_quatro['canal']) == ['agencia', 'app', 'web', 'web'])
      `,
    },
    {
      titulo: 'Teste direcional',
      enunciado: html`
        <p>
          Num <strong>teste direcional</strong>, a previsão pode mudar, mas só para um lado. Um atraso a mais no histórico não
          pode baixar o risco de um cliente. Crie:
        </p>
        <ul>
          <li>
            <strong><code>direcional(modelo, df, coluna='atrasos', passo=1)</code></strong>: numa cópia de <code>df</code>, soma
            <code>passo</code> à coluna e devolve a fração (<code>float</code>) das linhas cuja probabilidade cai mais de 0,01;
          </li>
          <li>
            <strong><code>arvores</code></strong>: <code>Modelo(SEM_REGIAO, tipo='arvores')</code>, um gradient boosting,
            treinado em <code>REFERENCIA</code>;
          </li>
          <li>
            <strong><code>arvores_mono</code></strong>: o mesmo, com <code>monotono=True</code>. Essa restrição proíbe a previsão
            de cair quando crescem os atrasos ou a razão entre dívidas e renda;
          </li>
          <li>
            <strong><code>violacoes</code></strong>: <code>{'logistica': …, 'arvores': …, 'arvores monotonas': …}</code>, o teste
            direcional de cada modelo em <code>TESTE</code>. A logística é <code>sem_regiao</code>;
          </li>
          <li>
            <strong><code>auc_arvores</code></strong>: <code>{'arvores': …, 'arvores monotonas': …}</code>, a AUC dos dois em
            <code>TESTE</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'A cópia é df.assign(**{coluna: df[coluna] + passo}), e há violação onde depois < antes - 0.01. A logística tem um só coeficiente para os atrasos, e ele é positivo: ela nunca viola.',
      codigo: py`
        def direcional(modelo, df, coluna='atrasos', passo=1):
            depois = modelo.prob(df.assign(**{coluna: df[coluna] + passo}))
            return float(np.mean(depois < modelo.prob(df) - 0.01))


        arvores = Modelo(SEM_REGIAO, tipo='arvores').fit(REFERENCIA)
        arvores_mono = Modelo(SEM_REGIAO, tipo='arvores', monotono=True).fit(REFERENCIA)
        de_arvores = {'arvores': arvores, 'arvores monotonas': arvores_mono}
        violacoes = {nome: direcional(m, TESTE) for nome, m in {'logistica': sem_regiao, **de_arvores}.items()}
        auc_arvores = {nome: roc_auc_score(TESTE['y'], m.prob(TESTE)) for nome, m in de_arvores.items()}
        print(violacoes, auc_arvores)
      `,
      verificacao: py`
        ${REF}
        ${AUC}
        from types import SimpleNamespace as _Objeto
        _por_idade = _Objeto(colunas=SEM_REGIAO,
                             prob=lambda df: np.interp(df['idade'], [20, 30, 40, 50, 60], [0.5, 0.45, 0.445, 0.6, 0.6]))
        _quatro = TESTE.head(4).assign(idade=[20.0, 30.0, 40.0, 50.0])
        _checar('a logística não viola', lambda: violacoes['logistica'] == 0)
        _checar('as árvores sem restrição violam em mais de 3% dos clientes', lambda: violacoes['arvores'] > 0.03)
        _checar('com a restrição, nenhuma violação', lambda: violacoes['arvores monotonas'] == 0)
        _checar('e a restrição não custa AUC', lambda: auc_arvores['arvores monotonas'] >= auc_arvores['arvores'] - 0.005)
        _checar('violacoes confere: a fração de TESTE em que o risco cai mais de 0,01',
                lambda: _perto(violacoes['arvores'], np.mean(
                    arvores.prob(TESTE.assign(atrasos=TESTE['atrasos'] + 1)) < arvores.prob(TESTE) - 0.01), 1e-3))
        _checar('auc_arvores confere: a AUC em TESTE dos modelos treinados em REFERENCIA',
                lambda: _perto(auc_arvores['arvores'], _auc(arvores), 1e-3)
                and _perto(auc_arvores['arvores monotonas'], _auc(arvores_mono), 1e-3)
                and all(0.75 < auc < 0.79 for auc in dict(auc_arvores).values()))
        _checar('direcional confere com outra coluna e outro passo e não altera a tabela que recebe',
                lambda: _perto(direcional(_por_idade, _quatro, 'idade', 10), 0.25) and list(_quatro['idade']) == [20, 30, 40, 50])
        _checar('arvores_mono confere: é um gradient boosting, e não outra logística', lambda: arvores_mono.tipo != 'logistica')
      `,
    },
    {
      titulo: 'Fatias',
      enunciado: html`
        <p>
          Na AUC geral, <code>arvores_mono</code> ganha de <code>sem_regiao</code>, a logística que está em produção. Mas um
          número geral esconde os grupos. Uma <strong>fatia</strong> é um desses grupos, avaliado à parte. Use estas sete, com
          estes nomes e nesta ordem:
        </p>
        <ul>
          <li><code>'canal=agencia'</code>, <code>'canal=app'</code> e <code>'canal=web'</code>;</li>
          <li><code>'conta nova'</code> (<code>meses_conta</code> abaixo de 12) e <code>'conta antiga'</code> (12 ou mais);</li>
          <li>
            <code>'renda baixa'</code> (abaixo do percentil 25 da renda de <code>df</code>) e <code>'renda alta'</code> (acima do
            percentil 75).
          </li>
        </ul>
        <p>Escreva três funções. As duas últimas ignoram as fatias com menos de <code>min_n</code> linhas.</p>
        <ul>
          <li>
            <strong><code>fatias(modelo, df)</code></strong>: a lista de tuplas (nome, número de linhas, AUC);
          </li>
          <li>
            <strong><code>fatias_ruins(modelo, df, min_n=150, max_queda=0.05)</code></strong>, o teste absoluto: a lista dos
            nomes das fatias cuja AUC fica mais de <code>max_queda</code> abaixo da AUC geral do modelo em <code>df</code>;
          </li>
          <li>
            <strong><code>pioras(novo, atual, df, min_n=150, max_piora=0.02)</code></strong>, o teste relativo: a lista dos nomes
            das fatias em que a AUC de <code>novo</code> fica mais de <code>max_piora</code> abaixo da de <code>atual</code> na
            mesma fatia.
          </li>
        </ul>
        <p>Aplique-as a <code>TESTE</code>. Os dois testes apontam a mesma fatia?</p>
        <ul>
          <li>
            <strong><code>tabela_fatias</code></strong>: um dicionário que leva o nome de cada fatia, na ordem, ao par (AUC de
            <code>sem_regiao</code>, AUC de <code>arvores_mono</code>);
          </li>
          <li>
            <strong><code>ruins</code></strong>: <code>{'atual': …, 'arvores monotonas': …}</code>, as fatias ruins de cada um;
          </li>
          <li>
            <strong><code>piorou</code></strong>: as pioras de <code>arvores_mono</code> contra <code>sem_regiao</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Monte uma lista de pares (nome, máscara), preveja a tabela inteira uma vez e calcule a AUC dentro de cada máscara. Uma fatia que vai mal nos dois modelos diz algo sobre a fatia, não sobre o candidato.',
      codigo: py`
        def _mascaras(df):
            q1, q3 = np.percentile(df['renda'], [25, 75])
            return [(f'canal={canal}', df['canal'] == canal) for canal in ['agencia', 'app', 'web']] + [
                ('conta nova', df['meses_conta'] < 12),
                ('conta antiga', df['meses_conta'] >= 12),
                ('renda baixa', df['renda'] < q1),
                ('renda alta', df['renda'] > q3),
            ]


        def fatias(modelo, df):
            p = modelo.prob(df)
            return [(nome, int(dentro.sum()), float(roc_auc_score(df['y'][dentro], p[dentro])))
                    for nome, dentro in _mascaras(df)]


        def fatias_ruins(modelo, df, min_n=150, max_queda=0.05):
            geral = roc_auc_score(df['y'], modelo.prob(df))
            return [nome for nome, n, auc in fatias(modelo, df) if n >= min_n and auc < geral - max_queda]


        def pioras(novo, atual, df, min_n=150, max_piora=0.02):
            pares = zip(fatias(novo, df), fatias(atual, df))
            return [nome for (nome, n, auc), (_, _, auc_atual) in pares if n >= min_n and auc < auc_atual - max_piora]


        lado_a_lado = zip(fatias(sem_regiao, TESTE), fatias(arvores_mono, TESTE))
        tabela_fatias = {nome: (auc_atual, auc) for (nome, _, auc_atual), (_, _, auc) in lado_a_lado}
        ruins = {'atual': fatias_ruins(sem_regiao, TESTE), 'arvores monotonas': fatias_ruins(arvores_mono, TESTE)}
        piorou = pioras(arvores_mono, sem_regiao, TESTE)
        for nome, (auc_atual, auc) in tabela_fatias.items():
            print(f'{nome:14} {auc_atual:.4f} -> {auc:.4f}')
        print(ruins, piorou)
      `,
      verificacao: py`
        ${REF}
        from sklearn.metrics import roc_auc_score as _roc_auc_score
        _nomes = ['canal=agencia', 'canal=app', 'canal=web', 'conta nova', 'conta antiga', 'renda baixa', 'renda alta']
        _grupos = [*(TESTE['canal'] == c for c in ('agencia', 'app', 'web')), TESTE['meses_conta'] < 12, TESTE['meses_conta'] >= 12,
                   TESTE['renda'] < TESTE['renda'].quantile(0.25), TESTE['renda'] > TESTE['renda'].quantile(0.75)]
        _probs = sem_regiao.prob(TESTE), arvores_mono.prob(TESTE)
        _checar('são 7 fatias', lambda: list(tabela_fatias) == _nomes)
        _checar('contra a AUC geral, as árvores têm a renda alta como fatia ruim',
                lambda: 'renda alta' in ruins['arvores monotonas'])
        _checar('mas o modelo atual tem a mesma AUC nessa fatia',
                lambda: abs(tabela_fatias['renda alta'][0] - tabela_fatias['renda alta'][1]) < 0.01)
        _checar('e a piora de verdade, contra o atual, é na renda baixa',
                lambda: list(piorou) == ['renda baixa'] and 'renda baixa' not in ruins['arvores monotonas'])
        _checar('tabela_fatias confere: em cada par, o atual e depois o candidato',
                lambda: np.allclose([tabela_fatias[nome] for nome in _nomes],
                                    [[_roc_auc_score(TESTE['y'][g], p[g]) for p in _probs] for g in _grupos], atol=1e-3))
        _checar('ruins confere nos dois modelos', lambda: len(ruins['atual']) == 0 and list(ruins['arvores monotonas']) == ['renda alta'])
        _checar('fatias traz o número de linhas de cada fatia',
                lambda: [n for _, n, _ in fatias(sem_regiao, TESTE)] == [g.sum() for g in _grupos])
        _checar('fatias_ruins e pioras ignoram as fatias menores que min_n',
                lambda: fatias_ruins(arvores_mono, TESTE, 800) == [] and pioras(_com_regiao(), sem_regiao, TESTE, 300) == [])
        _checar('fatias_ruins e pioras conferem com outros limites: uma fatia que fica acima não entra na lista',
                lambda: fatias_ruins(sem_regiao, TESTE, 150, 0.009) == ['canal=web', 'renda alta']
                and pioras(sem_regiao, arvores_mono, TESTE, 150, 0.012) == ['canal=web', 'conta nova'])
        _checar('fatias confere em outra tabela: os percentis da renda são os dela',
                lambda: [n for _, n, _ in fatias(sem_regiao, _REFERENCIA)][5:] == [1000, 1000])
      `,
    },
    {
      titulo: 'O teste contra o modelo trivial',
      enunciado: html`
        <p>
          Um defeito comum: um passo do pipeline reordena as linhas de X (pelo id, por exemplo) e esquece o y. O treino roda,
          nada quebra, e o modelo aprende ruído. O teste que pega isso é exigir que ele ganhe do <strong>modelo trivial</strong>,
          aquele que prevê para todos a taxa de positivos do treino. Primeiro, plante o defeito:
        </p>
        <ul>
          <li>
            <strong><code>embaralhado(df, semente=1)</code></strong>: com
            <code>ordem = np.random.RandomState(semente).permutation(len(df))</code>, devolve uma cópia em que a linha i tem as
            entradas (todas as colunas menos <code>y</code>) da linha <code>ordem[i]</code>. O <code>y</code> fica onde estava, e
            o índice recomeça do 0;
          </li>
          <li>
            <strong><code>bugado</code></strong>: um <code>Modelo(SEM_REGIAO)</code> treinado em
            <code>embaralhado(REFERENCIA)</code>;
          </li>
          <li>
            <strong><code>acuracia_treino_bugado</code></strong>: a acurácia dele nesses mesmos dados embaralhados, prevendo 1
            quando a probabilidade passa de 0,5;
          </li>
          <li><strong><code>auc_bugado</code></strong>: a AUC dele em <code>TESTE</code>.</li>
        </ul>
        <p>Depois, o teste. O Brier de um modelo é a média de (p − y)², em que p é a probabilidade prevista.</p>
        <ul>
          <li>
            <strong><code>TAXA</code></strong>: a média de <code>y</code> em <code>REFERENCIA</code>, em <code>float</code>;
          </li>
          <li>
            <strong><code>habilidade(modelo, df, taxa)</code></strong>: 1 − (Brier do modelo) ÷ (Brier de prever sempre
            <code>taxa</code>), os dois em <code>df</code>, em <code>float</code>;
          </li>
          <li>
            <strong><code>ganha_do_trivial(modelo, df, taxa, minimo=0.05)</code></strong>: se a habilidade é pelo menos
            <code>minimo</code>, em <code>True</code> ou <code>False</code>;
          </li>
          <li>
            <strong><code>contra_trivial</code></strong>: <code>{'sem regiao': …, 'bugado': …}</code>, esse teste para os dois
            modelos, em <code>TESTE</code> e com <code>TAXA</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: "df.drop(columns='y').iloc[ordem].reset_index(drop=True) reordena as entradas. Devolva o rótulo como array, df['y'].to_numpy(): uma Series seria alinhada pelo índice.",
      codigo: py`
        def embaralhado(df, semente=1):
            ordem = np.random.RandomState(semente).permutation(len(df))
            entradas = df.drop(columns='y').iloc[ordem].reset_index(drop=True)
            return entradas.assign(y=df['y'].to_numpy())


        def habilidade(modelo, df, taxa):
            y = df['y'].to_numpy()
            return float(1 - np.mean((modelo.prob(df) - y) ** 2) / np.mean((taxa - y) ** 2))


        def ganha_do_trivial(modelo, df, taxa, minimo=0.05):
            return habilidade(modelo, df, taxa) >= minimo


        _e = embaralhado(REFERENCIA)
        bugado = Modelo(SEM_REGIAO).fit(_e)
        TAXA = float(REFERENCIA['y'].mean())
        contra_trivial = {'sem regiao': ganha_do_trivial(sem_regiao, TESTE, TAXA),
                          'bugado': ganha_do_trivial(bugado, TESTE, TAXA)}
        auc_bugado = roc_auc_score(TESTE['y'], bugado.prob(TESTE))
        acuracia_treino_bugado = float(np.mean((bugado.prob(_e) > 0.5) == _e['y']))
        print(contra_trivial)
        print(f'habilidade: certo {habilidade(sem_regiao, TESTE, TAXA):.4f}, bugado {habilidade(bugado, TESTE, TAXA):.4f}')
        print(f'bugado: AUC {auc_bugado:.4f}, acurácia de treino {acuracia_treino_bugado:.4f}, majoritária {1 - TAXA:.4f}')
      `,
      verificacao: py`
        ${REF}
        ${AUC}
        _poucos = REFERENCIA.head(30)
        _trocados = _poucos.iloc[np.random.RandomState(7).permutation(30)].assign(y=_poucos['y'].to_numpy())
        _atual = _sem_regiao()
        _brier_esperado = np.mean((_atual.prob(TESTE) - TESTE['y']) ** 2)
        _checar('o modelo certo ganha do trivial', lambda: contra_trivial['sem regiao'] == True)
        _checar('o bugado não', lambda: contra_trivial['bugado'] == False)
        _checar('a acurácia de treino do bugado é a da classe majoritária',
                lambda: abs(acuracia_treino_bugado - (1 - TAXA)) <= 0.01)
        _checar('embaralhado confere: as entradas andam juntas, e o y fica no lugar',
                lambda: embaralhado(_poucos.copy(), 7).round(2).to_dict() == _trocados.reset_index(drop=True).to_dict())
        _checar('TAXA é a taxa de positivos do treino', lambda: _perto(TAXA, REFERENCIA['y'].mean(), 1e-3))
        _checar('habilidade confere, também com outra taxa',
                lambda: _perto(habilidade(_atual, TESTE, TAXA), ${medidas.habilidade.atual}, 1e-3)
                and _perto(habilidade(_atual, TESTE, 0.5), 1 - _brier_esperado / 0.25, 1e-3))
        _checar('auc_bugado confere', lambda: _perto(auc_bugado, _auc(bugado), 1e-3) and _perto(auc_bugado, ${medidas.auc.bugado}, 0.01))
        _checar('ganha_do_trivial confere: compara a habilidade com o mínimo que recebe',
                lambda: ganha_do_trivial(_atual, TESTE, TAXA, 0.2) and not ganha_do_trivial(_atual, TESTE, TAXA, 0.22))
        _checar('acuracia_treino_bugado confere: é medida no treino, e não em TESTE',
                lambda: _perto(acuracia_treino_bugado, ${medidas.acuracia.bugado}, 0.005))
      `,
    },
    {
      titulo: 'A suíte que decide o deploy',
      enunciado: html`
        <p>
          Junte tudo. Crie <strong><code>suite(modelo, atual, lote, teste)</code></strong>, que devolve um dicionário com estas
          seis chaves, nesta ordem. Cada valor é <code>True</code> se o teste passou e <code>False</code> se não.
        </p>
        <ol>
          <li><code>'esquema'</code>: o lote não tem anomalias contra <code>ESQUEMA</code>.</li>
          <li>
            <code>'distribuicao'</code>: cada coluna de <code>COLUNAS_DIST</code> está no lote, e a distância dela a
            <code>REFERENCIA</code> não passa do seu <code>limiar</code>. Uma coluna ausente reprova, sem levantar erro.
          </li>
          <li><code>'trivial'</code>: o modelo ganha do trivial em <code>teste</code>, com <code>TAXA</code>.</li>
          <li>
            <code>'invariancia'</code>: a troca das regiões em <code>teste</code> dá uma fração de no máximo 0,01. Se
            <code>'regiao'</code> não está em <code>modelo.colunas</code>, passa direto.
          </li>
          <li><code>'direcional'</code>: a fração de violações nos atrasos, em <code>teste</code>, é de no máximo 0,01.</li>
          <li><code>'fatias'</code>: nenhuma fatia de <code>teste</code> piora contra <code>atual</code>.</li>
        </ol>
        <p>O modelo atual é <code>sem_regiao</code>, e o teste é <code>TESTE</code>. Crie:</p>
        <ul>
          <li>
            <strong><code>resultados</code></strong>: um dicionário com a suíte de cada candidato, usando o lote do dia 1. As
            chaves são <code>'com regiao'</code>, <code>'arvores'</code>, <code>'arvores monotonas'</code> e
            <code>'bugado'</code>;
          </li>
          <li>
            <strong><code>aprovados</code></strong>: a lista, talvez vazia, dos nomes dos que passam nos seis testes;
          </li>
          <li>
            <strong><code>lote_ruim</code></strong>: a suíte de <code>arvores_mono</code> com o lote do dia 2, o da renda em
            milhares.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Cada teste cabe numa linha, com o que você já tem: validar, distancia e limiar, ganha_do_trivial, invariancia (com TROCA), direcional e pioras. Em "c in lote and distancia(...) <= limiar[c]", a distância só é calculada se a coluna existir.',
      codigo: py`
        def suite(modelo, atual, lote, teste):
            return {
                'esquema': not validar(lote, ESQUEMA),
                'distribuicao': all(c in lote and distancia(REFERENCIA, lote, c) <= limiar[c] for c in COLUNAS_DIST),
                'trivial': ganha_do_trivial(modelo, teste, TAXA),
                'invariancia': 'regiao' not in modelo.colunas or invariancia(modelo, teste, 'regiao', TROCA) <= 0.01,
                'direcional': direcional(modelo, teste) <= 0.01,
                'fatias': not pioras(modelo, atual, teste),
            }


        candidatos = {'com regiao': com_regiao, 'arvores': arvores, 'arvores monotonas': arvores_mono, 'bugado': bugado}
        resultados = {nome: suite(m, sem_regiao, lote_do_dia(1), TESTE) for nome, m in candidatos.items()}
        aprovados = [nome for nome, testes in resultados.items() if all(testes.values())]
        lote_ruim = suite(arvores_mono, sem_regiao, lote_do_dia(2), TESTE)
        for nome, testes in resultados.items():
            print(nome, testes)
        print('aprovados:', aprovados)
        print('com o lote do dia 2:', lote_ruim)
      `,
      verificacao: py`
        ${REF}
        _regional = _com_regiao()
        _falhas = lambda testes: [nome for nome, passou in testes.items() if not passou]
        _esperado = ${JSON.stringify(medidas.suite)}
        _checar('os testes estão na ordem pedida',
                lambda: list(resultados['arvores']) == ['esquema', 'distribuicao', 'trivial', 'invariancia', 'direcional', 'fatias'])
        _checar('o modelo com região cai na invariância', lambda: resultados['com regiao']['invariancia'] == False)
        _checar('as árvores sem restrição caem no direcional', lambda: resultados['arvores']['direcional'] == False)
        _checar('o bugado cai no trivial', lambda: resultados['bugado']['trivial'] == False)
        _checar('nenhum candidato passa: o atual fica', lambda: len(aprovados) == 0)
        _checar('as árvores monotônicas caem só nas fatias', lambda: _falhas(resultados['arvores monotonas']) == ['fatias'])
        _checar('o lote da renda em milhares reprova o esquema e a distribuição',
                lambda: lote_ruim['esquema'] == False and lote_ruim['distribuicao'] == False)
        _checar('resultados confere nos quatro candidatos',
                lambda: all(_falhas(resultados[nome]) == e['falhas'] for nome, e in _esperado.items()))
        _checar('com o lote da campanha, o próprio modelo atual cai só na distribuição',
                lambda: _falhas(suite(sem_regiao, sem_regiao, _lote_do_dia(6), TESTE)) == ['distribuicao'])
        _checar('um lote sem uma coluna reprova o esquema e a distribuição, sem levantar erro',
                lambda: _falhas(suite(sem_regiao, sem_regiao, _lote_do_dia(5), TESTE)) == ['esquema', 'distribuicao'])
        _checar('suite confere com um lote bom e outro modelo atual: valem os limiares calibrados e o atual que ela recebe',
                lambda: _falhas(suite(_regional, _regional, _clientes(500, 'bom6'), TESTE)) == ['invariancia'])
        # Treinado sem o acidente da amostra, o modelo tem a coluna da região, mas quase não a usa.
        _indiferente = _com_regiao(_clientes(4000, 'sem acidente'))
        _checar('um modelo com a região passa na invariância se a troca quase não muda as previsões',
                lambda: _falhas(suite(_indiferente, _indiferente, _clientes(500, 'bom6'), TESTE)) == [])
        _checar('lote_ruim confere nos seis testes', lambda: _falhas(lote_ruim) == ['esquema', 'distribuicao', 'fatias'])
      `,
    },
  ],
});
