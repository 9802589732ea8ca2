/*
 * Builds a guided exercise in Portuguese on hierarchical clustering of hourly energy curves, with
 * the Python held as template text, and exports the figures the article quotes. The eight steps
 * form one chain: standardised rows N lead to the Ward tree Z, its cuts g4 and g5, the mean
 * curves, the family names, the classifier for new units and the closing report. Later steps read
 * names that earlier ones create, so their order matters. The checks mostly compare the student's
 * results with a reference rebuilt from the same generator and seeds, so a change to the simulated
 * data can invalidate both the fixed expectations and the quoted figures.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/** Os números do projeto que o artigo cita. */
export const medidas = {
  /** O maior dos 5 grupos com os perfis crus e a ligação média. */
  maiorCru: 143,
  /** Na ordem simples, completa, média e Ward. */
  cofenetica: [0.92, 0.93, 0.97, 0.89],
  maiorDaMedia: 64,
  ari: { media: 0.75, ward: 0.93 },
  corte: { absoluto: 4, razao: 5 },
  /** O alto da árvore de Ward: as unidades de cada ramo, da esquerda para a direita, e as últimas 11 junções. */
  ramos: [18, 30, 16, 3, 4, 4, 5, 4, 6, 27, 12, 21],
  /** Os dois ramos e a altura. A junção na posição p cria o ramo 12 + p. */
  juncoes: [
    [5, 6, 7.88],
    [3, 4, 7.95],
    [7, 8, 8.77],
    [10, 11, 9.75],
    [12, 14, 10.63],
    [13, 16, 11.19],
    [0, 1, 11.25],
    [2, 17, 20.76],
    [18, 19, 34.76],
    [9, 15, 39.99],
    [20, 21, 44.9],
  ],
  familias: { manha: 48, madrugada: 16, continuo: 26, tarde: 27, noite: 33 },
  encaixeKMeans: false,
  estabilidade: 0.97,
  acertoNovas: 0.987,
} as const;

/**
 * The underscored copies _horas and _gerar let the checks rebuild the data even if a student
 * reassigns HORAS or gerar_perfis. One RandomState feeds the types, then size, shift and noise row
 * by row, so reordering or adding a draw changes the profiles for a given seed. Size multiplies a
 * whole row and leaves its shape alone, which is why standardising rows removes it. The madrugada
 * curve needs its second bump at 26 because the day wraps: hour 23 is 3 hours from 26 and gets
 * exp(-1.44), about 0.24, whereas the bump at 2 alone would leave it near zero.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  HORAS = [f'h{hora:02d}' for hora in range(24)]
  _horas = list(HORAS)

  def _forma(sub, t):
      g = lambda c, l: np.exp(-((t - c) / l) ** 2)
      if sub == 'manha':
          return 0.2 + g(9, 2.5)
      if sub == 'tarde':
          return 0.2 + g(15, 2.5)
      if sub == 'noite':
          return 0.2 + g(21, 2.5)
      if sub == 'madrugada':
          return 0.2 + g(2, 2.5) + g(26, 2.5)
      return 0.9 + 0.03 * np.sin(2 * np.pi * t / 24)

  def gerar_perfis(n, semente):
      r = np.random.RandomState(semente)
      tipos = r.choice(['manha', 'tarde', 'noite', 'madrugada', 'continuo'], n,
                       p=[0.25, 0.25, 0.2, 0.15, 0.15])
      t = np.arange(24.0)
      perfis = []
      for tipo in tipos:
          tamanho = np.exp(r.normal(4.5, 0.9))
          atraso = r.normal(0, 0.7)
          perfis.append(tamanho * _forma(tipo, t - atraso) * (1 + 0.06 * r.normal(size=24)))
      df = pd.DataFrame(np.round(perfis, 2), columns=_horas)
      df['tipo'] = tipos
      df['turno'] = df['tipo'].map({'manha': 'dia', 'tarde': 'dia', 'noite': 'noite',
                                    'madrugada': 'noite', 'continuo': 'continuo'})
      return df

  _gerar = gerar_perfis
`;

/** Os perfis, a árvore de Ward e os cortes refeitos à parte, para conferir o trabalho do estudante. */
const REF_ARVORE = py`
  ${REF}
  from scipy.cluster.hierarchy import fcluster as _fcluster, linkage as _linkage

  _por_linha = lambda Q: (Q - Q.mean(axis=1, keepdims=True)) / Q.std(axis=1, keepdims=True)
  _cortar = lambda Z, k: _fcluster(Z, k, 'maxclust')
  _tamanhos = lambda rotulos: sorted(np.bincount(rotulos)[1:].tolist(), reverse=True)
  _dados = _gerar(150, 1)
  _P = _dados[_horas].to_numpy()
  _N = _por_linha(_P)
  _Z = _linkage(_N, 'ward')
  _g4, _g5 = _cortar(_Z, 4), _cortar(_Z, 5)
`;

/** Nestes dados, a regra dos nomes dá a cada grupo o tipo mais comum dentro dele. */
const REF_FAMILIAS = py`
  ${REF_ARVORE}
  from sklearn.metrics import adjusted_rand_score as _ari

  _nomes = {_g: _dados['tipo'][_g5 == _g].mode()[0] for _g in range(1, 6)}
  _familia = [_nomes[_g] for _g in _g5]
`;

/**
 * Shared by the skeleton and the solution, and it stops inside the body of aglomerar, so whatever
 * follows must stay indented one level. The solution keeps row positions in grupos and only reads
 * D. It merges group j into i and then deletes j; since i < j, the deletion never shifts i. The
 * strict comparison keeps the first pair on a tie. With distances 0-1 = 1, 1-2 = 3 and 0-2 = 5,
 * points 0 and 1 join at 1; point 2 then joins at 3 under single linkage and at 5 under complete,
 * giving two heights for three points.
 */
const INICIO_DE_AGLOMERAR = py`
  from scipy.spatial.distance import pdist, squareform

  def aglomerar(D, ligacao):
      grupos = [[i] for i in range(len(D))]
      alturas = []
`;

/**
 * Needs medias from the naming step. Converting it to an array drops the group index, so a row of
 * centros is a position from 0 to 4 while groups run from 1 to 5: nearest position 2 means
 * medias.index[2], group 3, and only then nomes[3]. Using the position directly as a key would
 * shift the names and fail on 0. Seed 2 gives units other than the 150 from seed 1 that built the
 * tree, so the hit rate is measured on fresh profiles. In the solution, 300 x 1 x 24 shapes
 * broadcast against the 5 x 24 centres, leaving 300 x 5 squared distances.
 */
const CENTROS_E_NOVAS = py`
  centros = medias.to_numpy()
  novas = gerar_perfis(300, 2)
`;

/**
 * Fixed answers in the checks, such as 'ward', k_abs == 4 and k_razao == 5, hold for the 150 units
 * of seed 1. The cut follows from the last eight heights: 9.75, 10.63, 11.19, 11.25, 20.76, 34.76,
 * 39.99, 44.9. The largest difference, 14.0, is at i = 4, so k = 8 - 4 = 4; the largest ratio,
 * 20.76 / 11.25 = 1.85, is at i = 3, so k = 5. When naming, the flatness test precedes the peak
 * lookup because a flat curve still has a maximum; otherwise a peak at hour 9 gives 9 // 6 = 1,
 * 'manha'. ARI ignores label numbers, so refitted trees need no matching to g5.
 */
export default montarProjeto({
  prefixo: 'phc',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Tamanho ou forma?',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um grupo industrial tem 150 unidades e conhece o consumo de energia de cada uma, hora a
          hora. Ele quer separá-las em famílias de operação, para negociar contratos e tirar carga do horário de ponta. Uma
          unidade grande consome mais em todas as horas, e isso não é novidade. O que interessa é a <em>forma</em> da curva.
        </p>
        <p>
          Os dados são simulados. <code>HORAS</code> lista as 24 colunas de consumo, de <code>h00</code> a <code>h23</code>, e
          <code>P</code> as traz numa matriz, uma linha por unidade. A coluna <code>tipo</code> guarda a resposta: ela serve
          para conferir no fim, nunca para agrupar.
        </p>
        <p><strong>Esta etapa:</strong> veja o que a distância euclidiana enxerga e tire o tamanho do caminho. Crie:</p>
        <ul>
          <li>
            <strong><code>tamanhos_eucl</code></strong>: a lista dos tamanhos dos 5 grupos, do maior para o menor, ao cortar a
            árvore <code>linkage(P, 'average')</code> com <code>fcluster(arvore, 5, 'maxclust')</code>;
          </li>
          <li>
            <strong><code>N</code></strong>: um array com cada <em>linha</em> de <code>P</code> menos a sua média, dividida
            pelo seu desvio padrão (o do numpy, que divide por 24);
          </li>
          <li>
            <strong><code>erro_identidade</code></strong>: o valor absoluto de d² − 2 × 24 × (1 − r). Aqui, d é a distância
            euclidiana entre as linhas 0 e 1 de <code>N</code>, e r, a correlação entre as linhas 0 e 1 de <code>P</code>.
          </li>
        </ul>
        <p>Se o erro der zero, a menos do arredondamento, medir distância em <code>N</code> é medir correlação.</p>
      `,
      ...continuar(
        py`
          from scipy.cluster.hierarchy import fcluster, linkage

          dados = gerar_perfis(150, 1)
          P = dados[HORAS].to_numpy()
        `,
        py`
          rotulos = fcluster(linkage(P, 'average'), 5, 'maxclust')
          tamanhos_eucl = sorted(np.bincount(rotulos)[1:].tolist(), reverse=True)

          N = (P - P.mean(axis=1, keepdims=True)) / P.std(axis=1, keepdims=True)
          r = np.corrcoef(P[0], P[1])[0, 1]
          erro_identidade = abs(((N[0] - N[1]) ** 2).sum() - 2 * 24 * (1 - r))
          print('tamanhos com euclidiana crua:', tamanhos_eucl)
          print('erro da identidade:', erro_identidade)
        `,
      ),
      dica: 'Os rótulos de fcluster começam em 1: np.bincount(rotulos)[1:] pula a contagem do zero. Para operar linha a linha, use axis=1 e keepdims=True.',
      verificacao: py`
        ${REF_ARVORE}
        _checar('os tamanhos somam 150 e estão em ordem decrescente',
                lambda: sum(tamanhos_eucl) == 150 and list(tamanhos_eucl) == sorted(tamanhos_eucl, reverse=True))
        _checar('sem normalizar, quase tudo cai num grupo só', lambda: list(tamanhos_eucl)[0] > 120)
        _checar('cada linha de N tem média 0 e desvio padrão 1',
                lambda: np.abs(np.asarray(N).mean(axis=1)).max() < 1e-9
                and np.abs(np.asarray(N).std(axis=1) - 1).max() < 1e-9)
        _checar('erro_identidade é praticamente zero', lambda: abs(erro_identidade) < 1e-8)
        _checar('tamanhos_eucl confere: são os 5 grupos da ligação média',
                lambda: list(tamanhos_eucl) == _tamanhos(_cortar(_linkage(_P, 'average'), 5)))
        _checar('N confere: são as linhas de P, padronizadas', lambda: np.allclose(N, _N))
      `,
    },
    {
      titulo: 'O algoritmo do zero',
      enunciado: html`
        <p>
          Antes de confiar no <code>linkage</code>, escreva o seu. Complete
          <strong><code>aglomerar(D, ligacao)</code></strong>. Ela recebe uma matriz quadrada de distâncias, que não deve
          alterar, e <code>'single'</code> ou <code>'complete'</code>. Cada ponto começa num grupo só seu. Enquanto houver mais
          de um grupo:
        </p>
        <ol>
          <li>
            Meça a distância entre cada par de grupos. Na ligação simples, é a menor distância entre um ponto de um e um ponto
            do outro. Na completa, a maior.
          </li>
          <li>Junte os dois grupos mais próximos e anote a distância entre eles: é a altura da junção.</li>
        </ol>
        <p>
          A função devolve a lista das n − 1 alturas, na ordem das junções. Ela é lenta, então use só 30 unidades. Crie:
        </p>
        <ul>
          <li>
            <strong><code>D30</code></strong>: a matriz 30 × 30 das distâncias entre as primeiras 30 linhas de <code>N</code>,
            com <code>pdist</code> e <code>squareform</code>;
          </li>
          <li>
            <strong><code>alt_simples</code></strong> e <strong><code>alt_completa</code></strong>: as alturas de cada ligação
            em <code>D30</code>, sem arredondar. Elas têm que ser iguais às do scipy.
          </li>
        </ul>
      `,
      esqueleto: py`
        ${INICIO_DE_AGLOMERAR}
            pass  # Junte os grupos até sobrar um e devolva as alturas
      `,
      codigo: py`
        ${INICIO_DE_AGLOMERAR}
            escolher = min if ligacao == 'single' else max
            while len(grupos) > 1:
                menor = np.inf
                for i in range(len(grupos)):
                    for j in range(i + 1, len(grupos)):
                        d = escolher(D[a, b] for a in grupos[i] for b in grupos[j])
                        if d < menor:
                            menor, par = d, (i, j)
                i, j = par
                alturas.append(float(menor))
                grupos[i] = grupos[i] + grupos[j]
                del grupos[j]
            return alturas

        D30 = squareform(pdist(N[:30]))
        alt_simples = aglomerar(D30, 'single')
        alt_completa = aglomerar(D30, 'complete')
        print('últimas alturas, simples :', np.round(alt_simples[-4:], 2))
        print('últimas alturas, completa:', np.round(alt_completa[-4:], 2))
      `,
      dica: 'A ligação só muda a distância entre dois grupos: min ou max de D[a, b], com a num grupo e b no outro. O par que se junta é sempre o de menor distância, também na completa.',
      verificacao: py`
        ${REF_ARVORE}
        from scipy.spatial.distance import cdist as _cdist

        _iguais = lambda alturas, X, ligacao: np.abs(np.array(alturas) - _linkage(X, ligacao)[:, 2]).max() < 1e-8
        _checar('30 pontos dão 29 junções em cada ligação', lambda: len(alt_simples) == len(alt_completa) == 29)
        _checar('as alturas da ligação simples são as do scipy', lambda: _iguais(alt_simples, _N[:30], 'single'))
        _checar('as alturas da ligação completa são as do scipy', lambda: _iguais(alt_completa, _N[:30], 'complete'))
        _checar('a última junção é mais alta na completa que na simples', lambda: alt_completa[-1] > alt_simples[-1])
        _checar('aglomerar confere com outras 12 unidades, nas duas ligações',
                lambda: all(_iguais(aglomerar(_cdist(_N[-12:], _N[-12:]), ligacao), _N[-12:], ligacao)
                            for ligacao in ['single', 'complete']))
        _checar('D30 confere: são as distâncias das 30 unidades, que aglomerar não alterou',
                lambda: np.allclose(D30, _cdist(_N[:30], _N[:30])))
      `,
    },
    {
      titulo: 'Qual ligação?',
      enunciado: html`
        <p>
          Cada ligação dá uma árvore diferente. Construa as quatro com as 150 linhas de <code>N</code> e compare. Crie:
        </p>
        <ul>
          <li>
            <strong><code>tabela</code></strong>: um DataFrame com o índice <code>single</code>, <code>complete</code>,
            <code>average</code> e <code>ward</code>, nesta ordem. As colunas, também em ordem, são <code>cofenetica</code> (a
            correlação cofenética da árvore com <code>_d</code>, as distâncias entre as linhas de <code>N</code>),
            <code>maior</code> e <code>menor</code> (os tamanhos do maior e do menor grupo no corte em 5);
          </li>
          <li>
            <strong><code>ligacao_escolhida</code></strong>: o nome da ligação com o menor valor em <code>maior</code>. A
            empresa quer famílias equilibradas;
          </li>
          <li><strong><code>Z</code></strong>: a árvore dessa ligação.</li>
        </ul>
        <p>
          Repare que a escolhida não é a de maior correlação cofenética. Essa medida diz quanto a árvore é fiel às distâncias,
          e não quanto os grupos são úteis.
        </p>
      `,
      ...continuar(
        py`
          from scipy.cluster.hierarchy import cophenet

          _d = pdist(N)
        `,
        py`
          linhas = {}
          for ligacao in ['single', 'complete', 'average', 'ward']:
              candidata = linkage(N, ligacao)
              tamanhos = np.bincount(fcluster(candidata, 5, 'maxclust'))[1:]
              linhas[ligacao] = {'cofenetica': cophenet(candidata, _d)[0],
                                 'maior': int(tamanhos.max()), 'menor': int(tamanhos.min())}
          tabela = pd.DataFrame.from_dict(linhas, orient='index')
          ligacao_escolhida = tabela['maior'].idxmin()
          Z = linkage(N, ligacao_escolhida)
          print(tabela.round(3))
          print('escolhida:', ligacao_escolhida)
        `,
      ),
      dica: "cophenet(arvore, _d) devolve um par, e a correlação é o primeiro item. Guarde um dicionário por ligação e use pd.DataFrame.from_dict(linhas, orient='index').",
      verificacao: py`
        ${REF_ARVORE}
        from scipy.cluster.hierarchy import cophenet as _cophenet
        from scipy.spatial.distance import pdist as _pdist

        _ligacoes = ['single', 'complete', 'average', 'ward']
        _tabela = [[_cophenet(_a, _pdist(_N))[0], _t[0], _t[-1]]
                   for _a in [_linkage(_N, _l) for _l in _ligacoes] for _t in [_tamanhos(_cortar(_a, 5))]]
        _checar('tabela tem as quatro ligações e as três colunas, na ordem pedida',
                lambda: list(tabela.index) == _ligacoes and list(tabela.columns) == ['cofenetica', 'maior', 'menor'])
        _checar('a ligação simples deixa um grupo minúsculo', lambda: tabela.loc['single', 'menor'] <= 2)
        _checar('a ligação escolhida é a de Ward', lambda: ligacao_escolhida == 'ward')
        _checar('a maior correlação cofenética não é a de Ward',
                lambda: tabela['cofenetica'].astype(float).idxmax() != 'ward')
        _checar('Z é a árvore de Ward de N', lambda: np.abs(Z - _Z).max() < 1e-9)
        _checar('tabela confere: as correlações e os tamanhos são os das árvores de N',
                lambda: np.abs(tabela.to_numpy(dtype=float) - _tabela).max() < 0.006)
      `,
    },
    {
      titulo: 'Onde cortar?',
      enunciado: html`
        <p>
          Até aqui, o 5 foi um palpite. Pergunte à árvore. <strong><code>alturas</code></strong> já traz as alturas das 8
          últimas junções de <code>Z</code>, em ordem crescente. Um salto grande entre duas vizinhas é um bom lugar para cortar.
        </p>
        <p>
          Falta traduzir o salto em número de grupos. Antes da última junção há 2 grupos; antes da penúltima, 3; antes da
          junção número m, contada do fim, m + 1. O salto entre <code>alturas[i]</code> e <code>alturas[i + 1]</code> corta
          logo antes da junção <code>i + 1</code>, que é a de número m = 7 − i. Logo, <strong>k = 8 − i</strong>. Crie:
        </p>
        <ul>
          <li><strong><code>k_abs</code></strong>: o k da maior diferença, <code>alturas[i + 1] - alturas[i]</code>;</li>
          <li><strong><code>k_razao</code></strong>: o k da maior razão, <code>alturas[i + 1] / alturas[i]</code>.</li>
        </ul>
        <p>Se os dois critérios discordarem, não escolha ainda. A próxima etapa examina os dois cortes.</p>
      `,
      ...continuar(
        py`
          alturas = Z[-8:, 2]
        `,
        py`
          k_abs = 8 - int(np.diff(alturas).argmax())
          k_razao = 8 - int((alturas[1:] / alturas[:-1]).argmax())
          print(alturas.round(2))
          print('salto absoluto: k =', k_abs, '| razão: k =', k_razao)
        `,
      ),
      dica: 'np.diff(alturas) dá as 7 diferenças, e alturas[1:] / alturas[:-1], as 7 razões. argmax() devolve o i.',
      verificacao: py`
        ${REF}
        _checar('alturas tem as 8 últimas alturas de Z',
                lambda: len(alturas) == 8 and np.abs(alturas - Z[-8:, 2]).max() < 1e-9)
        _i = int(np.diff(alturas).argmax())
        _checar('o corte em k_abs grupos passa pelo maior salto',
                lambda: Z[-(int(k_abs) - 1), 2] == alturas[_i + 1] and k_abs == 4)
        _checar('k_razao é o k da maior razão entre alturas vizinhas', lambda: k_razao == 5)
      `,
    },
    {
      titulo: 'Níveis que se encaixam',
      enunciado: html`
        <p>
          Um critério pediu 4 grupos, e o outro, 5. Com uma árvore, dá para ficar com os dois: a diretoria vê 4 famílias, a
          engenharia vê 5, e uma divisão cabe dentro da outra. <strong><code>g4</code></strong> e
          <strong><code>g5</code></strong> já trazem o grupo de cada unidade nos dois cortes. Crie:
        </p>
        <ul>
          <li>
            <strong><code>arvore</code></strong>: um dicionário que leva cada grupo de <code>g4</code> ao conjunto
            (<code>set</code>) dos grupos de <code>g5</code> que há dentro dele;
          </li>
          <li><strong><code>dividido</code></strong>: o grupo de <code>g4</code> que se parte em dois;</li>
          <li>
            <strong><code>encaixe_kmeans</code></strong>: <code>True</code> se cada grupo de
            <code>KMeans(5, n_init=10, random_state=0)</code> cabe inteiro num grupo de
            <code>KMeans(4, n_init=10, random_state=0)</code>, e <code>False</code> se não. Ajuste os dois em <code>N</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.cluster import KMeans

          g4 = fcluster(Z, 4, 'maxclust')
          g5 = fcluster(Z, 5, 'maxclust')
        `,
        py`
          arvore = {int(g): set(g5[g4 == g].tolist()) for g in np.unique(g4)}
          dividido = next(g for g, filhos in arvore.items() if len(filhos) == 2)

          km4 = KMeans(4, n_init=10, random_state=0).fit_predict(N)
          km5 = KMeans(5, n_init=10, random_state=0).fit_predict(N)
          encaixe_kmeans = all(len(set(km4[km5 == g])) == 1 for g in range(5))
          print(arvore, '| dividido:', dividido)
          print('K-Means se encaixa?', encaixe_kmeans)
        `,
      ),
      dica: 'set(g5[g4 == g]) são os grupos de g5 dentro do grupo g. No K-Means, olhe no sentido contrário: as unidades de cada um dos 5 grupos têm um rótulo só na divisão em 4?',
      verificacao: py`
        ${REF_ARVORE}
        _checar('g4 tem 4 grupos, e g5, 5', lambda: len(set(g4)) == 4 and len(set(g5)) == 5)
        _checar('cada grupo de g5 cabe inteiro num grupo de g4',
                lambda: all(len(set(g4[g5 == g])) == 1 for g in set(g5)))
        _checar('os conjuntos de arvore reúnem os 5 grupos de g5', lambda: set().union(*arvore.values()) == set(g5))
        _checar('dividido é o grupo que se parte em dois', lambda: len(arvore[dividido]) == 2)
        _checar('encaixe_kmeans é True ou False', lambda: isinstance(encaixe_kmeans, (bool, np.bool_)))
        _checar('arvore confere: cada grupo de g4 leva aos grupos que há nele',
                lambda: {g: set(filhos) for g, filhos in arvore.items()} == {g: set(_g5[_g4 == g]) for g in set(_g4)})
        _checar('encaixe_kmeans confere', lambda: not encaixe_kmeans)
      `,
    },
    {
      titulo: 'Dar nome às famílias',
      enunciado: html`
        <p>
          Ninguém negocia um contrato para o "grupo 3". <strong><code>medias</code></strong> já traz a curva média de cada
          grupo de <code>g5</code> em <code>N</code>, uma linha por grupo. Dê a cada um o seu nome:
        </p>
        <ol>
          <li>
            Calcule a curva média do grupo em <code>P</code>, o consumo real, e a amplitude dela: (máximo − mínimo) / média.
            Abaixo de 0,5, a curva é quase plana, e o nome é <code>'continuo'</code>. Em <code>N</code> isso não se vê bem,
            porque padronizar estica qualquer ondulação até o desvio padrão 1.
          </li>
          <li>
            Nos outros grupos, ache a hora h do pico em <code>medias</code>. O nome é <code>'madrugada'</code> se h &lt; 6,
            <code>'manha'</code> se h &lt; 12, <code>'tarde'</code> se h &lt; 18 e <code>'noite'</code> no resto.
          </li>
        </ol>
        <p>Crie:</p>
        <ul>
          <li><strong><code>nomes</code></strong>: um dicionário do número do grupo para o nome;</li>
          <li>
            <strong><code>familia</code></strong>: uma Series do pandas com o nome da família de cada unidade, na ordem de
            <code>dados</code>;
          </li>
          <li>
            <strong><code>ari_tipo</code></strong>: o <code>adjusted_rand_score</code> entre <code>familia</code> e a coluna
            <code>tipo</code>. Vale 1 no acordo total e cerca de 0 ao acaso.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.metrics import adjusted_rand_score

          medias = pd.DataFrame(N, columns=HORAS).groupby(g5).mean()
        `,
        py`
          nomes = {}
          for g in medias.index.tolist():
              curva = P[g5 == g].mean(axis=0)
              pico = medias.loc[g].to_numpy().argmax()
              if (curva.max() - curva.min()) / curva.mean() < 0.5:
                  nomes[g] = 'continuo'
              else:
                  nomes[g] = ['madrugada', 'manha', 'tarde', 'noite'][pico // 6]

          familia = pd.Series(g5).map(nomes)
          ari_tipo = adjusted_rand_score(dados['tipo'], familia)
          print(nomes)
          print(familia.value_counts().to_dict())
          print(f'ARI contra o tipo real: {ari_tipo:.3f}')
        `,
      ),
      dica: 'P[g5 == g].mean(axis=0) é a curva real do grupo g, e medias.loc[g].to_numpy().argmax(), a hora do pico. Depois, pd.Series(g5).map(nomes).',
      verificacao: py`
        ${REF_FAMILIAS}
        _checar('medias tem 5 curvas de 24 horas', lambda: medias[_horas].shape == (5, 24))
        _checar('os nomes são continuo, madrugada, manha, tarde e noite',
                lambda: sorted(nomes.values()) == ['continuo', 'madrugada', 'manha', 'noite', 'tarde'])
        _checar('cada uma das 150 unidades tem a sua família',
                lambda: len(familia) == 150 and not pd.isna(familia).any())
        _checar('as famílias concordam com os tipos reais: ARI acima de 0,85', lambda: ari_tipo > 0.85)
        _checar('nomes e familia conferem: cada grupo recebeu o nome da sua curva',
                lambda: dict(nomes) == _nomes and list(familia) == _familia)
        _checar('ari_tipo confere', lambda: _perto(ari_tipo, _ari(_dados['tipo'], _familia), 0.005))
      `,
    },
    {
      titulo: 'Unidades novas, sem predict',
      enunciado: html`
        <p>
          A empresa comprou uma concorrente, e chegaram 300 unidades, em <strong><code>novas</code></strong>. A árvore não tem
          <code>predict</code>, e refazê-la a cada unidade nova custaria caro e mudaria as famílias já negociadas. Ela fica
          congelada. Cada unidade nova vai para a família de centro mais próximo, e <strong><code>centros</code></strong> já
          traz os cinco, na ordem das linhas de <code>medias</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>classificar(Q)</code></strong>: recebe um array de perfis crus, com uma linha por unidade e 24
            colunas. Padroniza cada linha como na etapa 1, acha o centro mais próximo pela distância euclidiana e devolve a
            lista dos nomes das famílias;
          </li>
          <li>
            <strong><code>acerto_novas</code></strong>: a fração, de 0 a 1, das unidades de <code>novas</code> em que esse nome
            é igual ao <code>tipo</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        ${CENTROS_E_NOVAS}

        def classificar(Q):
            pass  # Devolva um nome de família para cada linha de Q
      `,
      codigo: py`
        ${CENTROS_E_NOVAS}

        def classificar(Q):
            formas = (Q - Q.mean(axis=1, keepdims=True)) / Q.std(axis=1, keepdims=True)
            d2 = ((formas[:, None, :] - centros) ** 2).sum(axis=2)
            return [nomes[g] for g in medias.index[d2.argmin(axis=1)]]

        acerto_novas = float((novas['tipo'] == classificar(novas[HORAS].to_numpy())).mean())
        print(f'acerto em unidades novas: {acerto_novas:.1%}')
      `,
      dica: 'argmin dá a posição do centro, de 0 a 4, e os grupos vão de 1 a 5. medias.index[posicao] traduz a posição no grupo, e nomes, o grupo no nome.',
      verificacao: py`
        ${REF_FAMILIAS}
        from scipy.spatial.distance import cdist as _cdist

        _novas = _gerar(300, 2)
        _Q = _novas[_horas].to_numpy()
        _centros = [_N[_g5 == _g].mean(axis=0) for _g in range(1, 6)]
        _prever = lambda Q: [_nomes[p + 1] for p in _cdist(_por_linha(Q), _centros).argmin(axis=1)]
        _previstas = _prever(_Q)
        _relativos = _Q / _Q.mean(axis=1, keepdims=True)
        _mistas = _relativos[:150] + _relativos[150:]
        def _classifica():
            try:
                return list(classificar(_Q.copy())) == _previstas
            except Exception:
                return False
        if not _classifica():
            nomes = _nomes  # classificar pode ler este dicionário, e o estudante, ter dado o nome a outra coisa
        _checar('classificar devolve 300 nomes para as unidades novas', lambda: len(classificar(_Q.copy())) == 300)
        _checar('uma unidade 7 vezes maior continua na mesma família',
                lambda: list(classificar(7 * _P[:5])) == list(classificar(_P[:5].copy())))
        _checar('o acerto nas unidades novas passa de 90%', lambda: acerto_novas > 0.9)
        _checar('classificar confere: cada perfil padronizado vai para o centro mais próximo',
                lambda: list(classificar(_Q.copy())) == _previstas)
        _checar('acerto_novas confere', lambda: _perto(acerto_novas, (_novas['tipo'] == _previstas).mean(), 0.004))
        _checar('classificar confere em perfis que misturam duas unidades: vale a distância euclidiana',
                lambda: list(classificar(_mistas.copy())) == _prever(_mistas))
      `,
    },
    {
      titulo: 'Estabilidade e horário de ponta',
      enunciado: html`
        <p>
          Antes de entregar, veja se as famílias resistem à falta de algumas unidades. Para cada semente <code>s</code> de 0 a
          29, fique com 80% delas: as posições <code>np.random.RandomState(s).permutation(150)[:120]</code>. Refaça a árvore de
          Ward com essas linhas de <code>N</code>, corte em 5 e calcule o ARI entre os novos grupos e os de <code>g5</code>
          <em>nas mesmas unidades</em>.
        </p>
        <p>
          Depois, a pergunta da empresa. A energia é mais cara no horário de ponta, que aqui são as quatro colunas de
          <code>h17</code> a <code>h20</code>. Que família pesa mais nele? Crie:
        </p>
        <ul>
          <li><strong><code>estabilidade</code></strong>: a média dos 30 ARIs;</li>
          <li>
            <strong><code>ponta</code></strong>: uma Series com o consumo real de cada família nessas horas, somado sobre as
            unidades de <code>dados</code>, sem arredondar e com o nome da família no índice;
          </li>
          <li><strong><code>prioridade</code></strong>: o nome da família de maior total;</li>
          <li>
            <strong><code>relatorio</code></strong>: um dicionário com as chaves <code>k</code> (5), <code>ligacao</code> (a
            escolhida), <code>estabilidade</code>, <code>acerto_novas</code>, <code>prioridade</code> e
            <code>parcela_ponta</code> (a fração, de 0 a 1, do consumo de ponta que é da família prioritária).
          </li>
        </ul>
        <p>
          Os grupos dizem onde procurar. Eles não dizem se a carga de uma unidade pode mudar de horário. Isso depende do
          processo: uma linha de embalagem pode esperar, e um forno que nunca apaga, não.
        </p>
      `,
      esqueleto: py`
        _aris = []
        for s in range(30):
            pass  # Sorteie 120 unidades, refaça a árvore e guarde o ARI
      `,
      codigo: py`
        _aris = []
        for s in range(30):
            amostra = np.random.RandomState(s).permutation(150)[:120]
            refeitos = fcluster(linkage(N[amostra], 'ward'), 5, 'maxclust')
            _aris.append(adjusted_rand_score(g5[amostra], refeitos))
        estabilidade = float(np.mean(_aris))

        ponta = dados[['h17', 'h18', 'h19', 'h20']].sum(axis=1).groupby(familia).sum()
        prioridade = ponta.idxmax()
        relatorio = {
            'k': 5,
            'ligacao': ligacao_escolhida,
            'estabilidade': estabilidade,
            'acerto_novas': acerto_novas,
            'prioridade': prioridade,
            'parcela_ponta': float(ponta.max() / ponta.sum()),
        }
        print(ponta.round(0).sort_values(ascending=False))
        print(relatorio)
      `,
      dica: 'Use as mesmas posições em N e em g5: N[amostra] e g5[amostra]. Para a ponta, some as quatro colunas com axis=1 e agrupe por familia, não por tipo.',
      verificacao: py`
        ${REF_FAMILIAS}
        _ponta = _dados[['h17', 'h18', 'h19', 'h20']].sum(axis=1).groupby(np.array(_familia)).sum()
        _amostras = [np.random.RandomState(_s).permutation(150)[:120] for _s in range(30)]
        _estabilidade = np.mean([_ari(_g5[_a], _cortar(_linkage(_N[_a], 'ward'), 5)) for _a in _amostras])
        _checar('estabilidade fica entre 0 e 1', lambda: 0 < estabilidade <= 1)
        _checar('as famílias são estáveis: ARI médio acima de 0,8', lambda: estabilidade > 0.8)
        _checar('ponta soma todo o consumo de h17 a h20', lambda: _perto(ponta.sum(), _ponta.sum(), 1e-4))
        _checar('prioridade é a família de maior consumo na ponta', lambda: prioridade == ponta.idxmax())
        _checar('relatorio tem as seis chaves pedidas',
                lambda: set(dict(relatorio)) >= {'k', 'ligacao', 'estabilidade', 'acerto_novas', 'prioridade', 'parcela_ponta'})
        _checar('estabilidade confere', lambda: _perto(estabilidade, _estabilidade, 0.0025))
        _checar('ponta confere: é o total de cada família',
                lambda: all(_perto(ponta[nome], total, 0.01) for nome, total in _ponta.items()))
        _checar('os valores de relatorio conferem',
                lambda: (relatorio['k'], relatorio['ligacao'], relatorio['prioridade']) == (5, 'ward', prioridade)
                and _perto(relatorio['estabilidade'], estabilidade, 0.005)
                and _perto(relatorio['acerto_novas'], acerto_novas, 0.005)
                and _perto(relatorio['parcela_ponta'], _ponta.max() / _ponta.sum(), 0.005))
      `,
    },
  ],
});
