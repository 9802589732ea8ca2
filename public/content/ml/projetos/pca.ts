/*
 * Builds a guided eight-step Python project in which a student turns simulated compressor readings
 * into a PCA fault monitor. The setup script supplies the simulator, and each step pairs an
 * exercise text with a solution, a hint and checks that run against the student's variables. Names
 * carry forward: treino and calib lead to escala and Z, then to autovalores, k_paralela and pca3,
 * then to monitorar and its two limits, and last to tabela and relatorio, so the steps must keep
 * their order. The checks mostly rebuild their reference data from the same seeds, and the
 * exported measurements hold rounded results of those same runs.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * Three hidden factors, carga, rot and amb, drive all twelve columns, and the z() terms add
 * independent noise. With a fixed seed the order of draws decides every value, so reordering
 * columns or adding a draw shifts the numbers the checks expect. 'regime' changes carga before the
 * columns are built, so the sensors stay consistent with each other; 'vazamento' and 'mancal'
 * shift finished columns and break those relations. The leak lowers vazao by 12, under one
 * standard deviation (√(12² + 6² + 2²) ≈ 13.6), so a 3σ rule rarely sees it. The underscore
 * aliases keep the checks working if a student rebinds the public names.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  SENSORES = ['pressao_succao', 'pressao_descarga', 'vazao', 'corrente', 'potencia', 'rotacao',
              'temp_descarga', 'temp_oleo', 'temp_mancal', 'temp_ambiente', 'vib_mancal', 'vib_motor']

  def gerar_sensores(n, semente, falha=None):
      r = np.random.RandomState(semente)
      carga, rot, amb = r.normal(size=n), r.normal(size=n), r.normal(size=n)
      if falha == 'regime':
          carga = 0.5 * carga + 4.5
      z = lambda: r.normal(size=n)
      df = pd.DataFrame({
          'pressao_succao': 2.0 - 0.06 * carga + 0.02 * z(),
          'pressao_descarga': 9.0 + 0.8 * carga + 0.15 * z(),
          'vazao': 120 + 12 * carga + 6 * rot + 2 * z(),
          'corrente': 85 + 7 * carga + 2.5 * rot + 1.0 * z(),
          'potencia': 48 + 4 * carga + 1.5 * rot + 0.6 * z(),
          'rotacao': 3000 + 40 * rot + 8 * z(),
          'temp_descarga': 92 + 4 * carga + 3 * amb + 0.8 * z(),
          'temp_oleo': 66 + 1.5 * carga + 3.5 * amb + 0.7 * z(),
          'temp_mancal': 58 + 1.0 * rot + 3 * amb + 0.7 * z(),
          'temp_ambiente': 28 + 4 * amb + 0.4 * z(),
          'vib_mancal': 2.2 + 0.3 * rot + 0.08 * z(),
          'vib_motor': 1.8 + 0.25 * rot + 0.08 * z(),
      })
      if falha == 'vazamento':
          df['pressao_descarga'] -= 1.0
          df['vazao'] -= 12
      elif falha == 'mancal':
          df['vib_mancal'] += 0.45
          df['temp_mancal'] += 4.0
      return df

  _sensores, _gerar = list(SENSORES), gerar_sensores
`;

/** O treino, padronizado à parte, para conferir o trabalho do estudante. */
const REF_TREINO = py`
  ${REF}
  from sklearn.decomposition import PCA as _PCA
  from sklearn.preprocessing import StandardScaler as _StandardScaler

  _treino = _gerar(1500, 1)
  _escala = _StandardScaler().fit(_treino)
  _Z = _escala.transform(_treino)
`;

/** O que as etapas medem e o artigo cita. */
export const medidas = {
  paresFortes: 22,
  /** Os autovalores da PC2 e da PC3. */
  autovalores: [2.96, 2.71],
  /** Quantos graus cada componente gira entre reamostras, na mediana. */
  angulos: [2, 10, 10],
  limT2: 12.18,
  limSpe: 1.015,
  /** A fração de leituras com alarme: algum sensor além de 3σ, T² e SPE. */
  alarmes: {
    normal: [0.011, 0.005, 0.015],
    vazamento: [0.06, 0.005, 0.975],
    mancal: [0.09, 0.005, 1],
    regime: [0.995, 0.985, 0],
  },
} as const;

/**
 * Seeds tie the steps together: 1 is training, 2 calibration, 3 normal operation, and 10 to 12 the
 * leak, bearing and regime cases; changing one means measuring the expected values again.
 * Component signs are arbitrary, so loadings, angles and the final projection are compared by
 * absolute value. k_paralela relies on argmax returning the first True: if the fourth eigenvalue
 * is the first below its limit, the index is 3, which is also the count; with none below, it would
 * be 0. Leak and bearing have 200 readings each, so SPE rates of 0.975 and 1 average to the
 * expected recall, 0.9875.
 */
export default montarProjeto({
  prefixo: 'ppc',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Doze sensores, quantas informações?',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um compressor industrial tem 12 sensores: pressões, vazão, corrente, potência, rotação,
          temperaturas e vibrações. Os alarmes de hoje olham um sensor de cada vez. Você vai montar um monitor que olha as
          relações entre eles e pega falhas que esses alarmes não veem. Os dados são simulados. A função
          <code>gerar_sensores</code> e a lista <code>SENSORES</code> já existem.
        </p>
        <p><strong>Esta etapa:</strong> as duas primeiras linhas criam <strong><code>treino</code></strong> e
          <strong><code>calib</code></strong>, só com operação normal. Crie:</p>
        <ul>
          <li>
            <strong><code>pares_fortes</code></strong>: quantos pares de sensores têm correlação de pelo menos 0,7 em
            <code>treino</code>, sem olhar o sinal. Conte cada par uma vez;
          </li>
          <li><strong><code>mais_variavel</code></strong>: o nome do sensor de maior variância em <code>treino</code>.</li>
        </ul>
        <p>Muitos pares fortes são sinal de que os sensores repetem poucas informações.</p>
      `,
      ...continuar(
        py`
          treino = gerar_sensores(1500, 1)
          calib = gerar_sensores(500, 2)
        `,
        py`
          correlacoes = treino.corr().abs().to_numpy()
          pares_fortes = int((correlacoes[np.triu_indices(12, k=1)] >= 0.7).sum())
          mais_variavel = treino.var().idxmax()
          print('pares fortes:', pares_fortes, 'de 66')
          print('mais variável:', mais_variavel)
        `,
      ),
      dica: 'np.triu_indices(12, k=1) dá os índices acima da diagonal, e treino.var().idxmax() dá o nome do sensor de maior variância.',
      verificacao: py`
        ${REF}
        _c = _gerar(1500, 1).corr().abs().to_numpy()
        _checar('treino tem 1.500 leituras e calib, 500', lambda: len(treino) == 1500 and len(calib) == 500)
        _checar('pares_fortes conta cada par uma vez',
                lambda: pares_fortes == sum(_c[i, j] >= 0.7 for i in range(12) for j in range(i)))
        _checar('há muitos pares fortes: pelo menos 10', lambda: pares_fortes >= 10)
        _checar('o sensor de maior variância é a rotação', lambda: mais_variavel == 'rotacao')
      `,
    },
    {
      titulo: 'A escala muda a resposta',
      enunciado: html`
        <p>
          A rotação está em rpm, com valores perto de 3.000. A variância dela é enorme só por causa da unidade. Veja o que isso
          faz com o PCA. Crie:
        </p>
        <ul>
          <li>
            <strong><code>v1_cru</code></strong> e <strong><code>top_cru</code></strong>: com <code>PCA()</code> em
            <code>treino</code>, a fração da variância que a PC1 explica e o sensor de maior carga nela, sem olhar o sinal;
          </li>
          <li><strong><code>escala</code></strong>: um <code>StandardScaler</code> ajustado em <code>treino</code>;</li>
          <li><strong><code>Z</code></strong>: <code>treino</code> padronizado por ela, o array que <code>transform</code> devolve;</li>
          <li>
            <strong><code>v1_pad</code></strong> e <strong><code>top_pad</code></strong>: os mesmos dois resultados, agora em
            <code>Z</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.decomposition import PCA
          from sklearn.preprocessing import StandardScaler
        `,
        py`
          def primeira(dados):
              pca = PCA().fit(dados)
              return pca.explained_variance_ratio_[0], SENSORES[np.argmax(np.abs(pca.components_[0]))]

          escala = StandardScaler().fit(treino)
          Z = escala.transform(treino)
          v1_cru, top_cru = primeira(treino)
          v1_pad, top_pad = primeira(Z)
          print(f'cru: {v1_cru:.1%} {top_cru}')
          print(f'padronizado: {v1_pad:.1%} {top_pad}')
        `,
      ),
      dica: 'O sensor de maior carga na PC1 é SENSORES[np.argmax(np.abs(pca.components_[0]))].',
      verificacao: py`
        ${REF_TREINO}
        _checar('v1_cru é a fração da PC1 nos dados crus',
                lambda: _perto(v1_cru, _PCA().fit(_treino).explained_variance_ratio_[0]))
        _checar('sem padronizar, a rotação domina', lambda: top_cru == 'rotacao' and v1_cru > 0.8)
        _checar('Z tem 1.500 linhas e 12 colunas, com média 0 e desvio 1',
                lambda: Z.shape == (1500, 12) and (abs(Z.mean(axis=0)) < 1e-9).all()
                and (abs(Z.std(axis=0) - 1) < 1e-9).all())
        _checar('v1_pad é a fração da PC1 em Z', lambda: _perto(v1_pad, _PCA().fit(_Z).explained_variance_ratio_[0]))
        _checar('depois de padronizar, a rotação sai do topo', lambda: top_pad != 'rotacao' and v1_pad < v1_cru)
      `,
    },
    {
      titulo: 'O PCA por dentro, com a SVD',
      enunciado: html`
        <p>
          Agora sem o <code>PCA</code> do scikit-learn. A SVD já está pronta: as linhas de <code>Vt</code> são as componentes.
          Crie:
        </p>
        <ul>
          <li><strong><code>autovalores</code></strong>: D² / (n − 1);</li>
          <li><strong><code>acumulada</code></strong>: a fração da variância explicada, acumulada;</li>
          <li>
            <strong><code>Z_rec</code></strong>: <code>Z</code> reconstruído com as 3 primeiras componentes, Z V₃ V₃ᵀ. As
            colunas de V₃ são as 3 primeiras linhas de <code>Vt</code>;
          </li>
          <li>
            <strong><code>erro_k3</code></strong>: a soma dos quadrados de <code>Z - Z_rec</code>, dividida por n − 1;
          </li>
          <li><strong><code>resto</code></strong>: a soma dos autovalores descartados, do quarto em diante.</li>
        </ul>
        <p><code>erro_k3</code> e <code>resto</code> têm que ser iguais: o erro da reconstrução é a soma do que foi descartado.</p>
      `,
      ...continuar(
        py`
          n = len(Z)
          U, D, Vt = np.linalg.svd(Z, full_matrices=False)
        `,
        py`
          autovalores = D ** 2 / (n - 1)
          acumulada = np.cumsum(autovalores) / autovalores.sum()
          V3 = Vt[:3].T
          Z_rec = Z @ V3 @ V3.T
          erro_k3 = ((Z - Z_rec) ** 2).sum() / (n - 1)
          resto = autovalores[3:].sum()
          print('autovalores:', autovalores.round(3))
          print('acumulada:', acumulada.round(3))
          print(f'erro {erro_k3:.4f} = resto {resto:.4f}')
        `,
      ),
      dica: 'V3 = Vt[:3].T. As coordenadas são Z @ V3, e o caminho de volta é multiplicar por V3.T.',
      verificacao: py`
        ${REF_TREINO}
        _sk = _PCA().fit(_Z)
        _checar('autovalores são os mesmos do scikit-learn',
                lambda: len(autovalores) == 12 and (abs(autovalores - _sk.explained_variance_) < 1e-9).all())
        _checar('acumulada termina em 1', lambda: _perto(np.asarray(acumulada)[-1], 1))
        _checar('Z_rec tem a forma de Z', lambda: np.shape(Z_rec) == _Z.shape)
        _p3 = _PCA(3).fit(_Z)
        _checar('Z_rec é a reconstrução com 3 componentes',
                lambda: (abs(np.asarray(Z_rec) - _p3.inverse_transform(_p3.transform(_Z))) < 1e-8).all())
        _checar('o erro é a soma dos autovalores descartados', lambda: _perto(erro_k3, resto, 1e-8) and resto > 0)
        _checar('acumulada confere', lambda: np.allclose(acumulada, np.cumsum(_sk.explained_variance_ratio_)))
      `,
    },
    {
      titulo: 'Quantas componentes?',
      enunciado: html`
        <p>Compare quatro regras. Com <code>autovalores</code> e <code>acumulada</code>, crie:</p>
        <ul>
          <li><strong><code>k_kaiser</code></strong>: quantos autovalores passam de 1;</li>
          <li>
            <strong><code>k_90</code></strong> e <strong><code>k_99</code></strong>: o menor número de componentes que acumula
            pelo menos 90% e 99% da variância;
          </li>
          <li>
            <strong><code>limite</code></strong>: a análise paralela. Para cada semente <code>s</code> de 0 a 19, gere
            <code>np.random.RandomState(s).normal(size=Z.shape)</code>, padronize com <code>StandardScaler</code> e guarde o
            <code>explained_variance_</code> de <code>PCA()</code>. O limite é o quantil 0,95 de cada posição:
            <code>np.quantile(..., 0.95, axis=0)</code>;
          </li>
          <li>
            <strong><code>k_paralela</code></strong>: quantos autovalores reais, em sequência desde o primeiro, ficam acima de
            <code>limite</code>.
          </li>
        </ul>
        <p>
          A análise paralela pergunta: este autovalor é maior do que ruído puro daria? Já guardar 99% da variância obriga a
          guardar também o ruído dos sensores.
        </p>
      `,
      esqueleto: py`
        _nulos = []
        for s in range(20):
            pass  # guarde em _nulos os autovalores do ruído
      `,
      codigo: py`
        _nulos = []
        for s in range(20):
            ruido = np.random.RandomState(s).normal(size=Z.shape)
            _nulos.append(PCA().fit(StandardScaler().fit_transform(ruido)).explained_variance_)
        limite = np.quantile(_nulos, 0.95, axis=0)
        k_kaiser = int((autovalores > 1).sum())
        k_90 = int(np.argmax(acumulada >= 0.90)) + 1
        k_99 = int(np.argmax(acumulada >= 0.99)) + 1
        k_paralela = int(np.argmax(autovalores < limite))
        print('reais :', autovalores[:5].round(2))
        print('limite:', limite[:5].round(2))
        print({'kaiser': k_kaiser, '90%': k_90, '99%': k_99, 'paralela': k_paralela})
      `,
      dica: 'np.argmax(autovalores < limite) é a primeira posição abaixo do limite. Como as posições começam em 0, é também o número de autovalores acima dele.',
      verificacao: py`
        ${REF_TREINO}
        _autovalores = _PCA().fit(_Z).explained_variance_
        _acumulada = np.cumsum(_autovalores) / _autovalores.sum()
        _checar('limite tem 12 valores e começa pouco acima de 1',
                lambda: len(limite) == 12 and 1.05 < np.asarray(limite)[0] < 1.4)
        _checar('k_kaiser conta os autovalores maiores que 1', lambda: k_kaiser == (_autovalores > 1).sum())
        _checar('k_90 é o menor k que chega a 90%',
                lambda: _acumulada[k_90 - 1] >= 0.90 and (k_90 == 1 or _acumulada[k_90 - 2] < 0.90))
        _checar('k_99 é o menor k que chega a 99%', lambda: _acumulada[k_99 - 1] >= 0.99 and _acumulada[k_99 - 2] < 0.99)
        _checar('a análise paralela acha os 3 fatores da máquina', lambda: k_paralela == 3)
        _checar('99% da variância guardaria mais que os 3 fatores', lambda: k_99 > k_paralela)
        _checar('limite confere', lambda: np.allclose(np.asarray(limite)[[0, -1]], [1.164, 0.8802], atol=0.005))
      `,
    },
    {
      titulo: 'O que cada componente mede?',
      enunciado: html`
        <p>O esqueleto ajusta <strong><code>pca3</code></strong> e põe as cargas na tabela <strong><code>cargas</code></strong>. Crie:</p>
        <ul>
          <li>
            <strong><code>top4</code></strong>: um dicionário que leva <code>'PC1'</code>, <code>'PC2'</code> e
            <code>'PC3'</code> ao conjunto (<code>set</code>) dos 4 sensores de maior carga, sem olhar o sinal;
          </li>
          <li>
            <strong><code>nomes</code></strong>: um dicionário que dá a cada componente um nome, <code>'carga'</code>,
            <code>'rotacao'</code> ou <code>'ambiente'</code>, pelo que <code>top4</code> mostra;
          </li>
          <li>
            <strong><code>angulos</code></strong>: um array de 100 × 3. Para cada <code>i</code> de 0 a 99, sorteie linhas de
            <code>Z</code> com <code>np.random.RandomState(i).randint(0, n, n)</code>, ajuste <code>PCA(3)</code> nelas e
            meça, em graus, o ângulo entre cada componente nova e a mesma de <code>pca3</code>. O sinal de uma componente é
            arbitrário: use o valor absoluto do produto escalar, limitado a [0, 1].
          </li>
        </ul>
        <p>
          Compare as medianas. A PC1 quase não gira. A PC2 e a PC3 têm autovalores próximos, giram mais e misturam sensores. O
          plano das duas é estável, mas a divisão entre elas não é. Leia essas cargas com cuidado.
        </p>
      `,
      ...continuar(
        py`
          pca3 = PCA(3).fit(Z)
          cargas = pd.DataFrame(pca3.components_.T, index=SENSORES, columns=['PC1', 'PC2', 'PC3'])
        `,
        py`
          top4 = {pc: set(cargas[pc].abs().nlargest(4).index) for pc in cargas}
          for pc, sensores in top4.items():
              print(pc, sorted(sensores))
          nomes = {'PC1': 'carga', 'PC2': 'rotacao', 'PC3': 'ambiente'}

          angulos = []
          for i in range(100):
              amostra = Z[np.random.RandomState(i).randint(0, n, n)]
              produtos = (PCA(3).fit(amostra).components_ * pca3.components_).sum(axis=1)
              angulos.append(np.degrees(np.arccos(np.clip(np.abs(produtos), 0, 1))))
          angulos = np.array(angulos)
          print('ângulo mediano:', np.median(angulos, axis=0).round(1))
        `,
      ),
      dica: "cargas['PC1'].abs().nlargest(4).index dá os 4 sensores. O ângulo é np.degrees(np.arccos(np.clip(abs(produto), 0, 1))).",
      verificacao: py`
        ${REF}
        _checar('cargas tem 12 sensores e as colunas PC1, PC2 e PC3',
                lambda: cargas[['PC1', 'PC2', 'PC3']].shape == (12, 3))
        _checar('top4 tem conjuntos de 4 sensores',
                lambda: len(top4) == 3 and all(isinstance(s, set) and len(s) == 4 for s in top4.values()))
        _checar('top4 da PC2 tem as 4 maiores cargas, sem olhar o sinal',
                lambda: set(top4['PC2']) == set(cargas['PC2'].abs().nlargest(4).index))
        _checar('cada componente tem o nome do que ela mede',
                lambda: nomes == {'PC1': 'carga', 'PC2': 'rotacao', 'PC3': 'ambiente'})
        _checar('angulos tem 100 linhas e 3 colunas', lambda: np.shape(angulos) == (100, 3))
        _checar('a PC1 gira menos de 5 graus', lambda: np.median(angulos, axis=0)[0] < 5)
        _checar('a PC2 e a PC3 giram mais que a PC1',
                lambda: (np.median(angulos, axis=0)[1:] > np.median(angulos, axis=0)[0]).all())
        _checar('angulos confere',
                lambda: np.isclose(np.median(angulos, axis=0)[1], 10.2, rtol=0.1) and np.max(angulos) < 89)
      `,
    },
    {
      titulo: 'Duas estatísticas de monitoramento',
      enunciado: html`
        <p>
          Escreva <strong><code>monitorar(d)</code></strong>, que recebe uma tabela de leituras e devolve <code>T2</code>,
          <code>spe</code> e <code>E</code>, nessa ordem. Não ajuste nada de novo: use <code>escala</code> e
          <code>pca3</code>.
        </p>
        <ul>
          <li><code>z</code>: as leituras padronizadas; <code>t</code>: as coordenadas delas nas 3 componentes;</li>
          <li><code>E</code>: o resíduo, <code>z</code> menos a sua reconstrução;</li>
          <li><code>T2</code>: a soma de t² / λ nas 3 componentes, um valor por leitura;</li>
          <li><code>spe</code>: a soma de E² nos 12 sensores, um valor por leitura.</li>
        </ul>
        <p>
          Depois crie <strong><code>lim_T2</code></strong> e <strong><code>lim_spe</code></strong>, os quantis 0,99
          (<code>np.quantile</code>) das duas estatísticas em <code>calib</code>. São dados normais que não treinaram o modelo.
          Com os de treino, os limites sairiam otimistas.
        </p>
      `,
      esqueleto: py`
        def monitorar(d):
            pass
      `,
      codigo: py`
        def monitorar(d):
            z = escala.transform(d)
            t = pca3.transform(z)
            E = z - pca3.inverse_transform(t)
            return (t ** 2 / pca3.explained_variance_).sum(axis=1), (E ** 2).sum(axis=1), E

        T2, spe, _ = monitorar(calib)
        lim_T2, lim_spe = np.quantile(T2, 0.99), np.quantile(spe, 0.99)
        print(f'limite T2: {lim_T2:.2f} limite SPE: {lim_spe:.3f}')
      `,
      dica: 'Os λ são pca3.explained_variance_, e pca3.inverse_transform(t) volta aos sensores padronizados.',
      verificacao: py`
        ${REF}
        _calib = _gerar(500, 2)
        _medidas = monitorar(_calib)
        _T0, _s0, _E0 = [np.zeros(0)] * 3 if _medidas is None else map(np.asarray, _medidas)
        _checar('monitorar devolve T2 e spe, um valor por leitura, e E, com uma coluna por sensor',
                lambda: _T0.shape == (500,) and _s0.shape == (500,) and _E0.shape == (500, 12))
        _checar('spe é a soma de E² em cada leitura', lambda: (abs(_s0 - (_E0 ** 2).sum(axis=1)) < 1e-9).all())
        _checar('a média de T2 fica perto de 3, o número de componentes', lambda: 2.5 < _T0.mean() < 3.5)
        _checar('monitorar não ajusta nada de novo', lambda: _perto(np.asarray(monitorar(_calib.iloc[:1])[0])[0], _T0[0], 1e-9))
        _checar('os limites são os quantis 0,99 em calib',
                lambda: _perto(lim_T2, np.quantile(_T0, 0.99)) and _perto(lim_spe, np.quantile(_s0, 0.99)))
        _checar('lim_T2 e lim_spe conferem', lambda: np.allclose([lim_T2, lim_spe], [12.2, 1.01], rtol=0.02))
      `,
    },
    {
      titulo: 'Quem pega qual falha?',
      enunciado: html`
        <p>
          O dicionário <code>casos</code> tem quatro situações: operação normal; um vazamento, que baixa a pressão e a vazão;
          desgaste do mancal, que sobe a vibração e a temperatura; e um regime novo, de carga muito alta, sem falha nenhuma.
        </p>
        <p>
          Crie <strong><code>tabela</code></strong>, um DataFrame com uma linha por situação, nessa ordem, com os nomes
          delas no índice, e três colunas com a fração das leituras que dão alarme:
        </p>
        <ul>
          <li>
            <code>'tres_sigma'</code>: algum sensor, padronizado por <code>escala</code>, passa de 3 em valor absoluto;
          </li>
          <li><code>'T2'</code>: T² acima de <code>lim_T2</code>;</li>
          <li><code>'SPE'</code>: SPE acima de <code>lim_spe</code>.</li>
        </ul>
      `,
      ...continuar(
        py`
          casos = {
              'normal': gerar_sensores(1000, 3),
              'vazamento': gerar_sensores(200, 10, 'vazamento'),
              'mancal': gerar_sensores(200, 11, 'mancal'),
              'regime': gerar_sensores(200, 12, 'regime'),
          }
        `,
        py`
          linhas = {}
          for nome, d in casos.items():
              T2, spe, _ = monitorar(d)
              linhas[nome] = {
                  'tres_sigma': (np.abs(escala.transform(d)) > 3).any(axis=1).mean(),
                  'T2': (T2 > lim_T2).mean(),
                  'SPE': (spe > lim_spe).mean(),
              }
          tabela = pd.DataFrame(linhas).T
          print(tabela.round(3))
        `,
      ),
      dica: 'A fração com algum sensor além de 3 é (np.abs(escala.transform(d)) > 3).any(axis=1).mean().',
      verificacao: py`
        ${REF}
        _checar('tabela tem as quatro situações, na ordem, e as três colunas',
                lambda: list(tabela.index) == ['normal', 'vazamento', 'mancal', 'regime']
                and set(tabela.columns) >= {'tres_sigma', 'T2', 'SPE'})
        _checar('há poucos alarmes falsos na operação normal', lambda: (tabela.loc['normal', ['tres_sigma', 'T2', 'SPE']] < 0.05).all())
        _checar('o alarme por sensor quase não vê as falhas',
                lambda: (tabela.loc[['vazamento', 'mancal'], 'tres_sigma'] < 0.2).all())
        _checar('o SPE pega as duas falhas', lambda: (tabela.loc[['vazamento', 'mancal'], 'SPE'] > 0.9).all())
        _checar('o T² pega o regime novo, e o SPE não',
                lambda: tabela.loc['regime', 'T2'] > 0.9 and tabela.loc['regime', 'SPE'] < 0.1)
        _checar('tabela confere',
                lambda: np.allclose([tabela.loc['vazamento', 'SPE'], *tabela['tres_sigma'].loc[['vazamento', 'regime']]],
                                    [0.975, 0.06, 0.995], atol=0.015))
      `,
    },
    {
      titulo: 'Qual sensor? E o relatório',
      enunciado: html`
        <p>O alarme tocou. Onde a equipe começa a procurar? Crie:</p>
        <ul>
          <li>
            <strong><code>contribuicao(d)</code></strong>: devolve uma Series do pandas, com índice <code>SENSORES</code>, nessa
            ordem, com a média de E² de cada sensor nas leituras de <code>d</code>;
          </li>
          <li>
            <strong><code>culpados</code></strong>: um dicionário que leva <code>'vazamento'</code> e <code>'mancal'</code> ao
            conjunto dos 2 sensores de maior contribuição;
          </li>
          <li>
            <strong><code>monitor</code></strong>: <code>make_pipeline(StandardScaler(), PCA(3))</code> ajustado em
            <code>treino</code>, pronto para a produção;
          </li>
          <li>
            <strong><code>relatorio</code></strong>: um dicionário com <code>'k'</code> (o <code>k_paralela</code>),
            <code>'lim_T2'</code>, <code>'lim_spe'</code>, <code>'alarme_falso'</code> (a fração das leituras de
            <code>casos['normal']</code> com T² ou SPE acima do limite) e <code>'recall'</code> (a mesma fração nas leituras
            de vazamento e de mancal, juntas).
          </li>
        </ul>
        <p>
          <strong>O limite do monitor:</strong> ele só conhece o normal do treino. Um regime novo e legítimo dispara o T². A
          resposta é investigar e treinar de novo, não calar o alarme.
        </p>
      `,
      esqueleto: py`
        from sklearn.pipeline import make_pipeline

        def contribuicao(d):
            pass
      `,
      codigo: py`
        from sklearn.pipeline import make_pipeline

        def contribuicao(d):
            return pd.Series((monitorar(d)[2] ** 2).mean(axis=0), index=SENSORES)

        def fracao_com_alarme(d):
            T2, spe, _ = monitorar(d)
            return float(((T2 > lim_T2) | (spe > lim_spe)).mean())

        culpados = {falha: set(contribuicao(casos[falha]).nlargest(2).index) for falha in ['vazamento', 'mancal']}
        monitor = make_pipeline(StandardScaler(), PCA(3)).fit(treino)
        relatorio = {
            'k': k_paralela,
            'lim_T2': float(lim_T2),
            'lim_spe': float(lim_spe),
            'alarme_falso': fracao_com_alarme(casos['normal']),
            'recall': fracao_com_alarme(pd.concat([casos['vazamento'], casos['mancal']])),
        }
        print({falha: sorted(sensores) for falha, sensores in culpados.items()})
        print(relatorio)
      `,
      dica: 'A média de E² por sensor é (E ** 2).mean(axis=0). Numa Series, nlargest(2).index dá os dois maiores.',
      verificacao: py`
        ${REF_TREINO}
        _calib = _gerar(500, 2)
        _pca3 = _PCA(3).fit(_Z)
        escala, pca3 = _escala, _pca3  # monitorar lê os dois, e o estudante pode ter usado os nomes de novo
        _checar('contribuicao tem um valor por sensor, na ordem',
                lambda: list(contribuicao(_calib).index) == _sensores)
        _z = _escala.transform(_calib)
        _residuo = _z - _pca3.inverse_transform(_pca3.transform(_z))
        _checar('cada valor de contribuicao é a média de E² do sensor',
                lambda: np.allclose(contribuicao(_calib).astype(float), (_residuo ** 2).mean(axis=0)))
        _checar('o vazamento aponta para a pressão de descarga e a vazão',
                lambda: set(culpados['vazamento']) == {'pressao_descarga', 'vazao'})
        _checar('o mancal aponta para a sua vibração e a sua temperatura',
                lambda: set(culpados['mancal']) == {'vib_mancal', 'temp_mancal'})
        _checar('monitor projeta como escala e pca3',
                lambda: (abs(abs(monitor.transform(_calib)) - abs(_pca3.transform(_z))) < 1e-8).all())
        _checar('relatorio tem as cinco chaves',
                lambda: set(dict(relatorio)) >= {'k', 'lim_T2', 'lim_spe', 'alarme_falso', 'recall'})
        _checar('menos de 5% de alarmes falsos e mais de 90% das falhas pegas',
                lambda: relatorio['alarme_falso'] < 0.05 and relatorio['recall'] > 0.9)
        _checar('os números de relatorio conferem',
                lambda: _perto(relatorio['alarme_falso'], 0.02, 0.002) and _perto(relatorio['recall'], 0.9875, 0.003)
                and _perto(relatorio['lim_T2'], lim_T2) and _perto(relatorio['lim_spe'], lim_spe))
      `,
    },
  ],
});
