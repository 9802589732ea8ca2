/*
 * Builds a guided eight-stage Python exercise on density clustering, using simulated steel-plate
 * defects, and passes it to montarProjeto as HTML statements and Python source held in template
 * strings. The setup text defines the plate generator, and REF_CHAPA rebuilds the seed 1 plate
 * under underscore names, so checks that use it do not depend on the student's own data. Stages
 * form a chain: later solutions read names such as X, origem, rot_h, prob and the Python function
 * medidas that earlier ones define, so their order matters. The exported medidas object is
 * separate from that Python function, and stage 4 interpolates one of its values into a check.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * Everything random comes from one RandomState, so the order and size of the draws fix each plate:
 * an added or moved draw changes the later ones and breaks expected numbers in the checks, such as
 * 54.83 for the knee. The background is drawn first, so a seed gives the same background points
 * with or without defects. A full plate has 500 + 150 + 90 + 90 + 220 + 130 = 1180 rows, and the
 * final permutation keeps row order from revealing the groups. The _gerar alias still reaches this
 * generator if a student redefines gerar_chapa.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  LARGURA, COMPRIMENTO = 1500, 3000  # a chapa, em mm

  def gerar_chapa(semente, fundo=500, com_defeitos=True):
      r = np.random.RandomState(semente)
      partes = [('aleatorio', r.uniform(0, LARGURA, fundo), r.uniform(0, COMPRIMENTO, fundo))]
      if com_defeitos:
          x0, y0 = r.uniform(250, 400), r.uniform(200, 500)
          angulo = r.uniform(0.9, 1.2)
          t = r.uniform(0, 1500, 150)
          partes.append(('risco', x0 + t * np.cos(angulo) + r.normal(0, 3, 150),
                         y0 + t * np.sin(angulo) + r.normal(0, 3, 150)))
          cx, cy = r.uniform(1150, 1300), r.uniform(500, 800)
          partes.append(('carepa_a', r.normal(cx, 6, 90), r.normal(cy, 6, 90)))
          partes.append(('carepa_b', r.normal(cx + 50, 6, 90), r.normal(cy, 6, 90)))
          cx, cy = r.uniform(300, 450), r.uniform(2300, 2600)
          partes.append(('mancha', r.normal(cx, 80, 220), r.normal(cy, 80, 220)))
          cx, cy = r.uniform(1050, 1250), r.uniform(2100, 2500)
          a = r.uniform(0, 2 * np.pi, 130)
          raio = r.normal(90, 3, 130)
          partes.append(('anel', cx + raio * np.cos(a), cy + raio * np.sin(a)))
      df = pd.DataFrame({
          'x_mm': np.concatenate([x for _, x, _ in partes]).round(1),
          'y_mm': np.concatenate([y for _, _, y in partes]).round(1),
          'origem': np.repeat([nome for nome, _, _ in partes], [len(x) for _, x, _ in partes]),
      })
      return df.iloc[r.permutation(len(df))].reset_index(drop=True)

  _gerar = gerar_chapa
`;

/** Para as checagens: a chapa do projeto e as suas coordenadas. */
const REF_CHAPA = py`
  ${REF}
  _chapa = _gerar(1)
  _X = _chapa[['x_mm', 'y_mm']].to_numpy()
`;

/** O que as etapas medem e o artigo cita. */
export const medidas = {
  pontos: 1180,
  fundo: 500,
  /** A fração da mancha no seu maior grupo, com eps de 10 a 70 mm, de 5 em 5. */
  mancha: [0, 0, 0.05, 0.15, 0.54, 0.62, 0.84, 0.91, 0.94, 0.98, 0.99, 0.99, 1],
  /** O maior eps que separa as carepas, e o menor que mantém inteira a mancha. */
  epsMaxSepara: 20,
  epsMinMancha: 45,
  ariMelhor: 0.835,
  /**
   * Em 40 chapas sem defeito: pontos, eps, min_samples, média de núcleos e chapas em que o DBSCAN achou um grupo.
   */
  acaso: [
    [500, 40, 4, 8.675, 39],
    [500, 40, 6, 0.175, 4],
    [500, 70, 6, 14.075, 40],
    [500, 70, 10, 0, 0],
    [1000, 40, 6, 5.3, 40],
    [1000, 70, 10, 6.85, 40],
    [1000, 70, 16, 0, 0],
  ],
  /** Grupos que o HDBSCAN inventa, em média, numa chapa sem defeito. */
  falsos: { semFiltro: 2.3, comFiltro: 0 },
} as const;

/**
 * Checks compare against fixed results, so changing a seed, eps grid or min_samples means
 * recomputing them. The mancha fractions are indexed by eps: entry 4 is 10 + 4 × 5 = 30 mm, or
 * 0.54, which stage 4 tests. In stage 7, 500 points with eps 40 give μ = 500 / 4,500,000 × π ×
 * 1600 ≈ 0.559; ms 4 needs three other neighbours, so poisson.sf(2, μ) ≈ 0.0192 and about 9.61
 * core points arise by chance. Stages 7 and 8 require three points before calling medidas, since a
 * tiny group has no usable covariance.
 */
export default montarProjeto({
  prefixo: 'pdb',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A escala da densidade',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> a câmera de uma linha de laminação marca a posição, em milímetros, de cada defeito
          numa chapa de aço de 1,5 m × 3 m. Os dados são simulados. Defeitos isolados são normais. Defeitos agrupados têm
          uma causa: um risco aponta para um rolo, um anel para uma peça que girou, e a carepa para uma falha na decapagem.
          Ninguém sabe quantos grupos há, e eles não têm forma de bola. A coluna <code>origem</code> só serve para conferir
          o resultado; nunca a use para agrupar.
        </p>
        <p><strong>Esta etapa:</strong> com min_samples = 10, já guardado em <code>MS</code>, crie:</p>
        <ul>
          <li>
            <strong><code>kdist</code></strong>: a distância de cada ponto ao seu 10º vizinho, em ordem crescente. O
            próprio ponto conta como o primeiro;
          </li>
          <li>
            <strong><code>eps_joelho</code></strong>: o joelho dessa curva. Ponha os dois eixos na escala de 0 a 1 e ligue o
            primeiro ponto ao último por uma reta. O joelho é o valor de <code>kdist</code> no ponto mais longe dela;
          </li>
          <li>
            <strong><code>nucleos_60</code></strong>: quantos pontos seriam núcleos com eps = 60. Use só
            <code>kdist</code>: um ponto é núcleo quando a sua k-distância é no máximo eps.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.neighbors import NearestNeighbors

          dados = gerar_chapa(1)
          X = dados[['x_mm', 'y_mm']].to_numpy()
          MS = 10
        `,
        py`
          distancias, _ = NearestNeighbors(n_neighbors=MS).fit(X).kneighbors(X)
          kdist = np.sort(distancias[:, MS - 1])
          t = np.linspace(0, 1, len(kdist))
          v = (kdist - kdist[0]) / (kdist[-1] - kdist[0])
          eps_joelho = float(kdist[np.argmax(t - v)])
          nucleos_60 = int((kdist <= 60).sum())
          print('percentis 25, 50, 75 e 90:', np.percentile(kdist, [25, 50, 75, 90]).round(1))
          print(f'joelho: {eps_joelho:.1f} mm; núcleos com eps = 60: {nucleos_60}')
        `,
      ),
      dica: 'kneighbors(X) devolve as distâncias e os índices. O 10º vizinho está na coluna MS - 1. Com os eixos de 0 a 1, a reta é a diagonal, e o ponto mais longe dela é o de maior t - v.',
      verificacao: py`
        ${REF_CHAPA}
        from sklearn.cluster import DBSCAN as _DBSCAN
        from sklearn.neighbors import NearestNeighbors as _NearestNeighbors
        _checar('kdist tem um valor por ponto, em ordem crescente',
                lambda: len(kdist) == len(_X) and (np.diff(kdist) >= -1e-9).all())
        _checar('kdist começa na menor distância a um 10º vizinho',
                lambda: _perto(np.asarray(kdist)[0],
                               _NearestNeighbors(n_neighbors=10).fit(_X).kneighbors()[0][:, 8].min()))
        _checar('eps_joelho é um dos valores de kdist', lambda: np.abs(np.asarray(kdist) - eps_joelho).min() < 1e-6)
        _checar('nucleos_60 é o número de núcleos do DBSCAN com eps = 60',
                lambda: nucleos_60 == len(_DBSCAN(eps=60, min_samples=10).fit(_X).core_sample_indices_))
        _checar('eps_joelho confere: é o ponto mais longe da reta, com os eixos de 0 a 1',
                lambda: _perto(eps_joelho, 54.83, 1))
      `,
    },
    {
      titulo: 'O algoritmo do zero',
      enunciado: html`
        <p>
          Escreva <strong><code>meu_dbscan(X, eps, ms)</code></strong>, que devolve um array com o grupo de cada ponto, a
          partir de 0, e −1 para o ruído. O começo já está pronto: os vizinhos de cada ponto, ele incluído, e quem é núcleo.
          Falta espalhar os grupos:
        </p>
        <ol>
          <li>para cada núcleo ainda sem grupo, abra um grupo novo e ponha o núcleo numa fila;</li>
          <li>tire um ponto da fila. Cada vizinho dele que não tem grupo entra no grupo;</li>
          <li>se esse vizinho também é núcleo, ele vai para a fila. Uma borda entra no grupo, mas não o espalha.</li>
        </ol>
        <p>
          Depois crie <strong><code>rot_zero</code></strong>, o resultado de <code>meu_dbscan(X, 40, 10)</code>, e
          <strong><code>rot_sk</code></strong>, os rótulos do <code>DBSCAN</code> do scikit-learn com os mesmos parâmetros.
        </p>
      `,
      esqueleto: py`
        from collections import deque
        from sklearn.cluster import DBSCAN

        def meu_dbscan(X, eps, ms):
            d2 = ((X[:, None, :] - X[None, :, :]) ** 2).sum(axis=2)
            vizinhos = [np.flatnonzero(linha <= eps ** 2) for linha in d2]
            nucleo = np.array([len(v) >= ms for v in vizinhos])
            rotulos = np.full(len(X), -1)
            # Abra um grupo em cada núcleo sem grupo e espalhe-o com uma fila
            return rotulos

        # rot_zero, rot_sk = ...
      `,
      codigo: py`
        from collections import deque
        from sklearn.cluster import DBSCAN

        def meu_dbscan(X, eps, ms):
            d2 = ((X[:, None, :] - X[None, :, :]) ** 2).sum(axis=2)
            vizinhos = [np.flatnonzero(linha <= eps ** 2) for linha in d2]
            nucleo = np.array([len(v) >= ms for v in vizinhos])
            rotulos = np.full(len(X), -1)
            grupo = 0
            for i in np.flatnonzero(nucleo):
                if rotulos[i] != -1:
                    continue
                rotulos[i] = grupo
                fila = deque([i])
                while fila:
                    for j in vizinhos[fila.popleft()]:
                        if rotulos[j] == -1:
                            rotulos[j] = grupo
                            if nucleo[j]:
                                fila.append(j)
                grupo += 1
            return rotulos

        rot_zero = meu_dbscan(X, 40, 10)
        rot_sk = DBSCAN(eps=40, min_samples=10).fit(X).labels_
        print(f'{rot_zero.max() + 1} grupos e {(rot_zero == -1).sum()} pontos de ruído')
      `,
      dica: 'deque([i]) cria a fila, popleft() tira o primeiro e append(j) põe no fim. Dê o grupo ao ponto antes de pô-lo na fila, para ele não entrar duas vezes.',
      verificacao: py`
        ${REF}
        from sklearn.metrics import adjusted_rand_score
        _ruido = lambda rotulos: np.asarray(rotulos) == -1
        _checar('o ruído é o mesmo do scikit-learn', lambda: np.array_equal(_ruido(rot_zero), _ruido(rot_sk)))
        _checar('o número de grupos também', lambda: max(rot_zero) == max(rot_sk))
        _checar('os grupos são os mesmos, a menos de bordas disputadas por dois',
                lambda: adjusted_rand_score(np.asarray(rot_sk)[~_ruido(rot_sk)], np.asarray(rot_zero)[~_ruido(rot_sk)]) > 0.99)
        _checar('três pontos juntos formam o grupo 0, e o isolado fica com −1',
                lambda: list(meu_dbscan(np.array([[0, 0], [0, 1], [1, 0], [50, 50]]), 1.5, 3)) == [0, 0, 0, -1])
      `,
    },
    {
      titulo: 'Varrer o eps',
      enunciado: html`
        <p>Que eps usar? Com min_samples = 10, teste 10, 20, 30, 40, 50, 60 e 70. Crie:</p>
        <ul>
          <li>
            <strong><code>tabela</code></strong>: uma linha por eps, que é o índice, e três colunas, nesta ordem:
            <code>grupos</code> (sem contar o ruído), <code>cobertura</code> (a fração dos pontos que não são ruído) e
            <code>silhueta</code> (só com os pontos agrupados; <code>np.nan</code> com menos de 2 grupos);
          </li>
          <li><strong><code>eps_silhueta</code></strong>: o eps de maior silhueta;</li>
          <li><strong><code>grupos_silhueta</code></strong>: quantos grupos há com ele.</li>
        </ul>
        <p>
          A chapa tem cinco defeitos. Compare. A silhueta premia pedaços compactos e separados, e por isso prefere um eps que
          quebra o risco comprido em trechos.
        </p>
      `,
      esqueleto: py`
        from sklearn.metrics import silhouette_score

        linhas = {}
        for eps in [10, 20, 30, 40, 50, 60, 70]:
            pass  # linhas[eps] = {'grupos': ..., 'cobertura': ..., 'silhueta': ...}
      `,
      codigo: py`
        from sklearn.metrics import silhouette_score

        linhas = {}
        for eps in [10, 20, 30, 40, 50, 60, 70]:
            rot = DBSCAN(eps=eps, min_samples=10).fit(X).labels_
            dentro = rot != -1
            grupos = rot.max() + 1
            linhas[eps] = {
                'grupos': grupos,
                'cobertura': dentro.mean(),
                'silhueta': silhouette_score(X[dentro], rot[dentro]) if grupos >= 2 else np.nan,
            }
        tabela = pd.DataFrame.from_dict(linhas, orient='index')
        eps_silhueta = int(tabela['silhueta'].idxmax())
        grupos_silhueta = int(tabela.loc[eps_silhueta, 'grupos'])
        print(tabela.round(3))
        print(f'maior silhueta: eps = {eps_silhueta}, com {grupos_silhueta} grupos')
      `,
      dica: "Com dentro = rot != -1, a cobertura é dentro.mean(), e X[dentro] são os pontos agrupados. pd.DataFrame.from_dict(linhas, orient='index') monta a tabela, e idxmax() acha o eps.",
      verificacao: py`
        ${REF}
        _checar('há uma linha por eps, de 10 a 70', lambda: sorted(tabela.index) == [10, 20, 30, 40, 50, 60, 70])
        _checar('as colunas são grupos, cobertura e silhueta',
                lambda: list(tabela.columns) == ['grupos', 'cobertura', 'silhueta'])
        _checar('a cobertura cresce com o eps', lambda: (np.diff(tabela.sort_index()['cobertura']) > 0).all())
        _checar('a maior silhueta está em eps = 40 e quebra os cinco defeitos em 10 grupos',
                lambda: eps_silhueta == 40 and grupos_silhueta == 10)
      `,
    },
    {
      titulo: 'Nenhum eps resolve',
      enunciado: html`
        <p>
          A carepa são duas placas muito densas, a uns 50 mm uma da outra. A mancha é larga e rala. Um mesmo eps serve às
          duas? Use <code>origem</code> para conferir. <code>_moda(r)</code>, que já vem pronta, dá o grupo mais comum entre
          os rótulos <code>r</code>, sem o ruído. Crie:
        </p>
        <ul>
          <li>
            <strong><code>separa(rot)</code></strong>: <code>True</code> se o grupo mais comum em <code>carepa_a</code> não é
            o mais comum em <code>carepa_b</code>;
          </li>
          <li>
            <strong><code>mancha_inteira(rot)</code></strong>: a fração dos pontos da <code>mancha</code> que está no maior
            grupo dela; 0 se todos são ruído.
          </li>
        </ul>
        <p>Depois, com min_samples = 10 e eps de 10 a 70, de 5 em 5:</p>
        <ul>
          <li><strong><code>eps_max_separa</code></strong>: o maior eps que ainda separa as duas placas;</li>
          <li>
            <strong><code>eps_min_mancha</code></strong>: o menor eps com <code>mancha_inteira</code> de pelo menos 0,9;
          </li>
          <li>
            <strong><code>ari_melhor</code></strong>: o maior ARI entre <code>origem</code> e os grupos, calculado só nos
            pontos que não são <code>aleatorio</code>.
          </li>
        </ul>
        <p>Se <code>eps_max_separa</code> for menor que <code>eps_min_mancha</code>, nenhum raio único serve.</p>
      `,
      esqueleto: py`
        from sklearn.metrics import adjusted_rand_score

        origem = dados['origem'].to_numpy()

        def _moda(r):
            r = r[r != -1]
            return np.bincount(r).argmax() if len(r) else -1

        def separa(rot):
            return None  # compare a _moda das duas placas

        def mancha_inteira(rot):
            return None  # a fração da mancha no seu maior grupo
      `,
      codigo: py`
        from sklearn.metrics import adjusted_rand_score

        origem = dados['origem'].to_numpy()

        def _moda(r):
            r = r[r != -1]
            return np.bincount(r).argmax() if len(r) else -1

        def separa(rot):
            return bool(_moda(rot[origem == 'carepa_a']) != _moda(rot[origem == 'carepa_b']))

        def mancha_inteira(rot):
            mancha = rot[origem == 'mancha']
            agrupados = mancha[mancha != -1]
            return float(np.bincount(agrupados).max() / len(mancha)) if len(agrupados) else 0.0

        defeito = origem != 'aleatorio'
        por_eps = {e: DBSCAN(eps=e, min_samples=10).fit(X).labels_ for e in range(10, 71, 5)}
        eps_max_separa = max(e for e, rot in por_eps.items() if separa(rot))
        eps_min_mancha = min(e for e, rot in por_eps.items() if mancha_inteira(rot) >= 0.9)
        ari_melhor = max(adjusted_rand_score(origem[defeito], rot[defeito]) for rot in por_eps.values())
        print(f'separa até {eps_max_separa} mm; mancha inteira a partir de {eps_min_mancha} mm')
        print(f'melhor ARI: {ari_melhor:.3f}')
      `,
      dica: "rot[origem == 'mancha'] são os rótulos da mancha. Tire os −1 e conte cada grupo com np.bincount. Guarde os rótulos de cada eps num dicionário, para não treinar de novo a cada pergunta.",
      verificacao: py`
        ${REF_CHAPA}
        from sklearn.cluster import DBSCAN as _DBSCAN
        _rot = lambda eps: _DBSCAN(eps=eps, min_samples=10).fit(_X).labels_
        if not np.array_equal(origem, _chapa['origem']):
            origem = _chapa['origem'].to_numpy()  # as duas funções a leem, e o estudante pode tê-la filtrado
        _checar('com eps = 15, as duas placas de carepa estão separadas', lambda: separa(_rot(15)) == True)
        _checar('com eps = 60, elas são um grupo só', lambda: separa(_rot(60)) == False)
        _checar('mancha_inteira devolve uma fração', lambda: 0 <= mancha_inteira(_rot(50)) <= 1)
        _checar('nenhum eps separa a carepa e mantém a mancha inteira', lambda: eps_max_separa < eps_min_mancha)
        _checar('o melhor ARI fica abaixo de 0,9', lambda: ari_melhor < 0.9)
        _checar('eps_max_separa, eps_min_mancha e ari_melhor conferem',
                lambda: np.allclose([eps_max_separa, eps_min_mancha, ari_melhor], [20, 45, 0.8347], atol=0.01))
        _checar('mancha_inteira confere com eps = 30',
                lambda: _perto(mancha_inteira(_rot(30)), ${medidas.mancha[4]}, 0.01))
      `,
    },
    {
      titulo: 'Densidade em todas as escalas',
      enunciado: html`
        <p>
          O HDBSCAN olha todos os raios de uma vez e fica com os grupos que sobrevivem por mais tempo. O modelo já vem
          ajustado em <code>h</code>, com os rótulos em <code>rot_h</code> e, em <code>prob</code>, a força da ligação de cada
          ponto com o seu grupo, de 0 a 1. Crie:
        </p>
        <ul>
          <li><strong><code>n_grupos</code></strong>: quantos grupos ele achou;</li>
          <li><strong><code>ari_hdb</code></strong>: o ARI só nos defeitos reais, como na etapa 4;</li>
          <li>
            <strong><code>fundo_agrupado</code></strong>: quantos pontos de origem <code>aleatorio</code> entraram em algum
            grupo;
          </li>
          <li>
            <strong><code>fundo_filtrado</code></strong>: a mesma conta, só com pontos de <code>prob</code> ≥ 0,5.
          </li>
        </ul>
        <p>O ganho tem um preço: pontos do fundo que estão perto de um grupo entram nele. A probabilidade limpa uma parte.</p>
      `,
      ...continuar(
        py`
          from sklearn.cluster import HDBSCAN

          h = HDBSCAN(min_cluster_size=25).fit(X)
          rot_h = h.labels_
          prob = h.probabilities_
        `,
        py`
          n_grupos = int(rot_h.max() + 1)
          ari_hdb = adjusted_rand_score(origem[defeito], rot_h[defeito])
          intruso = (rot_h != -1) & (origem == 'aleatorio')
          fundo_agrupado = int(intruso.sum())
          fundo_filtrado = int((intruso & (prob >= 0.5)).sum())
          print(f'{n_grupos} grupos, ARI {ari_hdb:.3f}')
          print(f'pontos do fundo em grupos: {fundo_agrupado}; com prob ≥ 0,5: {fundo_filtrado}')
        `,
      ),
      dica: "Os grupos vão de 0 a rot_h.max(). Combine condições com &, cada uma entre parênteses: (rot_h != -1) & (origem == 'aleatorio').",
      verificacao: py`
        ${REF_CHAPA}
        _checar('h usa min_cluster_size = 25 e dá um rótulo a cada ponto',
                lambda: h.min_cluster_size == 25 and len(rot_h) == len(_X))
        _checar('o HDBSCAN acha os cinco grupos', lambda: n_grupos == 5)
        _checar('o ARI passa o do melhor eps único', lambda: ari_hdb > 0.8348)
        _checar('fundo_agrupado conta os pontos aleatórios com grupo',
                lambda: fundo_agrupado == ((np.asarray(rot_h) != -1) & (_chapa['origem'] == 'aleatorio')).sum())
        _checar('o filtro tira uma parte deles', lambda: fundo_filtrado < fundo_agrupado)
        _checar('ari_hdb e fundo_filtrado conferem',
                lambda: np.allclose([ari_hdb, fundo_filtrado], [1, 81], rtol=0.05))
      `,
    },
    {
      titulo: 'Dar nome a cada grupo',
      enunciado: html`
        <p>
          "Grupo 3" não diz nada a quem cuida da linha. A forma do grupo diz. Escreva
          <strong><code>medidas(Q)</code></strong>, que recebe os pontos de um grupo e devolve um dicionário com:
        </p>
        <ul>
          <li>
            <code>alongamento</code>: √(λ₁/λ₂), em que λ₁ ≥ λ₂ são os autovalores da covariância de <code>Q</code>;
          </li>
          <li>
            <code>oco</code>: o desvio padrão dividido pela média das distâncias dos pontos ao centro deles. Num anel, todas
            são parecidas, e ele fica perto de 0;
          </li>
          <li>
            <code>densidade</code>: pontos por mm² divididos pela densidade do fundo. A área do grupo é 4π√(λ₁λ₂), e o fundo
            tem 500 / (<code>LARGURA</code> × <code>COMPRIMENTO</code>).
          </li>
        </ul>
        <p>
          Escreva também <strong><code>nomear(m)</code></strong>, que aplica estas regras ao dicionário, nesta ordem:
          <code>risco</code> se <code>alongamento</code> &gt; 3; <code>anel</code> se <code>oco</code> &lt; 0,25;
          <code>carepa</code> se <code>densidade</code> &gt; 300; senão, <code>mancha</code>.
        </p>
        <p>
          Por fim, crie <strong><code>quadro</code></strong>, uma tabela com uma linha por grupo, medido só nos pontos com
          <code>prob</code> ≥ 0,5. As colunas são as três medidas e <code>nome</code>.
        </p>
      `,
      esqueleto: py`
        def medidas(Q):
            return {}  # alongamento, oco e densidade

        def nomear(m):
            return None  # risco, anel, carepa ou mancha

        linhas = {}
        for g in range(n_grupos):
            pass  # meça os pontos do grupo g com prob >= 0.5
      `,
      codigo: py`
        def medidas(Q):
            l2, l1 = np.linalg.eigvalsh(np.cov(Q.T))
            raios = np.linalg.norm(Q - Q.mean(axis=0), axis=1)
            area = 4 * np.pi * np.sqrt(l1 * l2)
            return {
                'alongamento': float(np.sqrt(l1 / l2)),
                'oco': float(raios.std() / raios.mean()),
                'densidade': float(len(Q) / area / (500 / (LARGURA * COMPRIMENTO))),
            }

        def nomear(m):
            if m['alongamento'] > 3:
                return 'risco'
            if m['oco'] < 0.25:
                return 'anel'
            return 'carepa' if m['densidade'] > 300 else 'mancha'

        linhas = {}
        for g in range(n_grupos):
            m = medidas(X[(rot_h == g) & (prob >= 0.5)])
            linhas[g] = {**m, 'nome': nomear(m)}
        quadro = pd.DataFrame.from_dict(linhas, orient='index')
        print(quadro)
      `,
      dica: 'np.cov quer uma variável por linha, por isso np.cov(Q.T). np.linalg.eigvalsh devolve os autovalores do menor para o maior.',
      verificacao: py`
        ${REF}
        _a = np.linspace(0, 2 * np.pi, 200, endpoint=False)
        _circulo = np.column_stack([np.cos(_a), np.sin(_a)])
        _checar('quadro tem 5 grupos e 4 colunas', lambda: len(quadro) == 5 and quadro.shape[1] >= 4)
        _checar('os nomes são um anel, duas carepas, uma mancha e um risco',
                lambda: sorted(quadro['nome']) == ['anel', 'carepa', 'carepa', 'mancha', 'risco'])
        _checar('num círculo perfeito, oco é 0', lambda: medidas(_circulo)['oco'] < 1e-6)
        _checar('e o alongamento é 1', lambda: _perto(medidas(_circulo)['alongamento'], 1))
        _checar('a regra do risco vem antes das outras',
                lambda: nomear({'alongamento': 5, 'oco': 0.1, 'densidade': 500}) == 'risco')
        _elipse = _circulo * [2, 1]
        _raios = np.linalg.norm(_elipse, axis=1)
        _certas = {'alongamento': 2, 'oco': _raios.std() / _raios.mean(),
                   'densidade': 200 / (4 * np.pi) / (500 / (1500 * 3000))}
        _checar('as três medidas conferem numa elipse com o dobro da largura',
                lambda: all(_perto(medidas(_elipse)[_m] / _certas[_m], 1, 0.02) for _m in _certas))
      `,
    },
    {
      titulo: 'E a chapa sem defeito?',
      enunciado: html`
        <p>
          Numa chapa só com o fundo, qualquer grupo é falso. O acaso tem conta: o número de vizinhos dentro de eps segue uma
          Poisson de média μ = λ × π × eps², com λ pontos por mm². Um ponto é núcleo quando tem pelo menos ms − 1 vizinhos
          além dele. Crie:
        </p>
        <ul>
          <li>
            <strong><code>nucleos_esperados(n, eps, ms)</code></strong>: n × P(N ≥ ms − 1), com λ = n /
            (<code>LARGURA</code> × <code>COMPRIMENTO</code>). <code>poisson.sf(k, mu)</code> dá P(N &gt; k), então use
            k = ms − 2;
          </li>
          <li>
            <strong><code>ms_calibrado</code></strong>: o menor ms, a partir de 2, que deixa menos de 0,1 núcleo esperado com
            n = 500 e eps = 60;
          </li>
          <li>
            <strong><code>nucleos_medidos</code></strong>: a média de núcleos do <code>DBSCAN(eps=60, min_samples=6)</code>
            nas 40 chapas limpas <code>gerar_chapa(100 + s, com_defeitos=False)</code>, com s de 0 a 39;
          </li>
          <li>
            <strong><code>falsos_hdb</code></strong>: a média de grupos do <code>HDBSCAN(min_cluster_size=25)</code> nas
            mesmas chapas;
          </li>
          <li>
            <strong><code>falsos_filtrados</code></strong>: a mesma média, só com os grupos de <code>densidade</code> &gt; 3,
            medida nos pontos de probabilidade ≥ 0,5.
          </li>
        </ul>
      `,
      esqueleto: py`
        from scipy.stats import poisson

        def nucleos_esperados(n, eps, ms):
            return None  # n vezes a chance de um ponto ser núcleo
      `,
      codigo: py`
        from scipy.stats import poisson

        def nucleos_esperados(n, eps, ms):
            mu = n / (LARGURA * COMPRIMENTO) * np.pi * eps ** 2
            return float(n * poisson.sf(ms - 2, mu))

        ms_calibrado = next(ms for ms in range(2, 40) if nucleos_esperados(500, 60, ms) < 0.1)

        def grupos_fortes(modelo, Q):
            fortes = 0
            for g in range(modelo.labels_.max() + 1):
                P = Q[(modelo.labels_ == g) & (modelo.probabilities_ >= 0.5)]
                fortes += len(P) >= 3 and medidas(P)['densidade'] > 3
            return fortes

        contagens = []
        for s in range(40):
            Q = gerar_chapa(100 + s, com_defeitos=False)[['x_mm', 'y_mm']].to_numpy()
            nucleos = len(DBSCAN(eps=60, min_samples=6).fit(Q).core_sample_indices_)
            modelo = HDBSCAN(min_cluster_size=25).fit(Q)
            contagens.append((nucleos, modelo.labels_.max() + 1, grupos_fortes(modelo, Q)))
        nucleos_medidos, falsos_hdb, falsos_filtrados = map(float, np.mean(contagens, axis=0))
        print(f'núcleos: {nucleos_esperados(500, 60, 6):.2f} esperados, {nucleos_medidos:.2f} medidos')
        print(f'ms calibrado: {ms_calibrado}')
        print(f'grupos falsos do HDBSCAN: {falsos_hdb:.2f}; com o filtro: {falsos_filtrados:.2f}')
      `,
      dica: 'next(ms for ms in range(2, 40) if ...) devolve o primeiro ms que serve. Passe uma vez só pelas 40 chapas e guarde as três contagens de cada uma.',
      verificacao: py`
        ${REF}
        _checar('500 pontos, com eps = 40 e ms = 4, dão cerca de 9,61 núcleos por acaso',
                lambda: _perto(nucleos_esperados(500, 40, 4), 9.6094, 0.01))
        _checar('ms_calibrado é o menor que deixa menos de 0,1 núcleo',
                lambda: nucleos_esperados(500, 60, ms_calibrado) < 0.1 <= nucleos_esperados(500, 60, ms_calibrado - 1))
        _checar('a medida fica a menos de 30% da previsão',
                lambda: abs(nucleos_medidos - nucleos_esperados(500, 60, 6)) < 0.3 * nucleos_esperados(500, 60, 6))
        _checar('o HDBSCAN inventa mais de um grupo por chapa limpa', lambda: falsos_hdb > 1)
        _checar('o filtro de densidade os remove', lambda: falsos_filtrados < 0.1)
        _checar('nucleos_medidos e falsos_hdb conferem',
                lambda: np.allclose([nucleos_medidos, falsos_hdb], [4.45, 2.27], rtol=0.08))
      `,
    },
    {
      titulo: 'A linha de inspeção',
      enunciado: html`
        <p>
          Junte tudo. Escreva <strong><code>inspecionar(df)</code></strong>: ajuste o
          <code>HDBSCAN(min_cluster_size=25)</code> nas coordenadas da chapa, meça cada grupo nos pontos de probabilidade
          ≥ 0,5, descarte os de <code>densidade</code> até 3 e devolva a lista dos nomes em ordem alfabética. Depois teste-a:
        </p>
        <ul>
          <li>
            <strong><code>acerto_chapas</code></strong>: a fração das 30 chapas <code>gerar_chapa(200 + s)</code> em que sai
            exatamente <code>['anel', 'carepa', 'carepa', 'mancha', 'risco']</code>;
          </li>
          <li>
            <strong><code>alarmes_limpas</code></strong>: a fração das 30 chapas
            <code>gerar_chapa(300 + s, com_defeitos=False)</code> em que sai algum nome;
          </li>
          <li>
            <strong><code>estabilidade</code></strong>: para s de 0 a 19, ajuste outro HDBSCAN em 80% dos pontos de
            <code>X</code>, os primeiros <code>int(0.8 * len(X))</code> de
            <code>np.random.RandomState(s).permutation(len(X))</code>. Calcule o ARI com <code>rot_h</code> nesses pontos e
            tire a média;
          </li>
          <li>
            <strong><code>relatorio</code></strong>: um dicionário com <code>grupos</code> (<code>n_grupos</code>),
            <code>ari_defeitos</code> (<code>ari_hdb</code>), <code>acerto_chapas</code>, <code>alarmes_limpas</code>,
            <code>estabilidade</code> e <code>ms_calibrado</code>.
          </li>
        </ul>
        <p>
          <strong>O limite:</strong> as regras foram calibradas para este fundo e para formas simuladas. Numa linha real,
          trocar a câmera ou a luz muda o fundo. Continua sendo preciso conferir com peças classificadas por pessoas.
        </p>
      `,
      esqueleto: py`
        def inspecionar(df):
            return []  # os nomes dos grupos densos, em ordem
      `,
      codigo: py`
        def inspecionar(df):
            Q = df[['x_mm', 'y_mm']].to_numpy()
            modelo = HDBSCAN(min_cluster_size=25).fit(Q)
            nomes = []
            for g in range(modelo.labels_.max() + 1):
                P = Q[(modelo.labels_ == g) & (modelo.probabilities_ >= 0.5)]
                if len(P) >= 3 and medidas(P)['densidade'] > 3:
                    nomes.append(nomear(medidas(P)))
            return sorted(nomes)

        ESPERADO = ['anel', 'carepa', 'carepa', 'mancha', 'risco']
        acerto_chapas = float(np.mean([inspecionar(gerar_chapa(200 + s)) == ESPERADO for s in range(30)]))
        alarmes_limpas = float(np.mean([inspecionar(gerar_chapa(300 + s, com_defeitos=False)) != []
                                        for s in range(30)]))

        aris = []
        for s in range(20):
            i = np.random.RandomState(s).permutation(len(X))[:int(0.8 * len(X))]
            aris.append(adjusted_rand_score(rot_h[i], HDBSCAN(min_cluster_size=25).fit(X[i]).labels_))
        estabilidade = float(np.mean(aris))

        relatorio = {'grupos': n_grupos, 'ari_defeitos': ari_hdb, 'acerto_chapas': acerto_chapas,
                     'alarmes_limpas': alarmes_limpas, 'estabilidade': estabilidade,
                     'ms_calibrado': ms_calibrado}
        print(relatorio)
      `,
      dica: 'O laço sobre os grupos é o da etapa 7, agora com nomear no lugar da contagem. A média de uma lista de True e False é a fração de True.',
      verificacao: py`
        ${REF_CHAPA}
        _checar('os nomes vêm em ordem alfabética', lambda: inspecionar(_chapa) == sorted(inspecionar(_chapa)))
        _checar('na chapa do projeto, saem os cinco defeitos',
                lambda: inspecionar(_chapa) == ['anel', 'carepa', 'carepa', 'mancha', 'risco'])
        _checar('mais de 80% das chapas novas saem certas', lambda: acerto_chapas > 0.8)
        _checar('menos de 10% das chapas limpas dão alarme', lambda: alarmes_limpas < 0.1)
        _checar('a estabilidade fica entre 0 e 1', lambda: 0 < estabilidade <= 1)
        _checar('relatorio tem as seis chaves', lambda: set(dict(relatorio)) >= {
            'grupos', 'ari_defeitos', 'acerto_chapas', 'alarmes_limpas', 'estabilidade', 'ms_calibrado'})
        _checar('acerto_chapas e estabilidade conferem',
                lambda: np.allclose([acerto_chapas, estabilidade], [0.9667, 0.8601], atol=0.04))
        _certos = lambda: {'grupos': 5, 'ari_defeitos': 1, 'acerto_chapas': acerto_chapas,
                           'alarmes_limpas': alarmes_limpas, 'estabilidade': estabilidade, 'ms_calibrado': 9}
        _checar('os valores de relatorio conferem',
                lambda: all(_perto(relatorio[c], certo, 0.005) for c, certo in _certos().items()))
      `,
    },
  ],
});
