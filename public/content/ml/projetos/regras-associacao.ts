/*
 * Builds a guided project in eight steps that goes from simulated supermarket sales to association
 * rules, and then tests which rules deserve belief. Data flows from the long table `df` to the
 * basket matrices `C` and `X`, then to pair counts in `regras`, which gains p-values before the
 * last step filters it. The index arrays `i` and `j`, `mes_venda` and the `hypergeom` import are
 * also reused downstream, so the steps must run in order. `REF_CESTAS` and `REF_PARES` recompute
 * baskets and counts for the checks. Some values of the exported `medidas` are interpolated into
 * those checks, so editing them changes both the quoted figures and the grading.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * One generator serves the whole simulation, so the order of draws fixes the result: months first,
 * then missions in dictionary order, then loose items. The upper bound of `randint` is exclusive,
 * hence the + 1: a barbecue yields 2 to 5 products, the baby mission 2 to 4. A set merges beer
 * drawn twice, which keeps (venda, produto) unique as the later `pivot` requires. An empty basket
 * receives one item, so no sale number vanishes. December raises both barbecue and Christmas
 * chances, linking panettone and picanha only through the month. `gerar_cestas` returns a copy
 * because the cached frame is read again by the checks.
 */
const SETUP = py`
  from functools import lru_cache

  import numpy as np
  import pandas as pd

  _MISSOES = {
      'churrasco': ['picanha', 'linguica', 'carvao', 'cerveja', 'farofa_pronta', 'sal_grosso',
                    'refrigerante', 'gelo'],
      'cafe': ['pao_frances', 'manteiga', 'cafe_po', 'leite', 'queijo_prato', 'presunto', 'acucar'],
      'limpeza': ['detergente', 'agua_sanitaria', 'esponja', 'sabao_po', 'amaciante', 'desinfetante'],
      'bebe': ['fralda', 'lenco_umedecido', 'pomada_assadura', 'papinha'],
      'massa': ['macarrao', 'molho_tomate', 'queijo_ralado', 'carne_moida'],
      'natal': ['panetone', 'chester', 'uva_passa', 'espumante'],
  }
  _AVULSOS = ['arroz', 'feijao', 'oleo', 'banana', 'tomate', 'cebola', 'batata', 'ovos', 'iogurte',
              'biscoito', 'sabonete', 'papel_higienico', 'creme_dental', 'shampoo', 'frango', 'alface',
              'maca', 'suco', 'chocolate', 'salgadinho']
  _RAROS = ['caviar', 'trufa', 'acafrao', 'vinho_premium', 'salmao_defumado', 'queijo_brie',
            'pistache', 'aspargo']

  @lru_cache
  def _vendas(semente, n):
      r = np.random.RandomState(semente)
      linhas = []
      for venda, mes in enumerate(r.randint(1, 13, n).tolist()):
          dezembro = mes == 12
          chances = {'churrasco': 0.24 if dezembro else 0.12, 'cafe': 0.25, 'limpeza': 0.15,
                     'bebe': 0.05, 'massa': 0.12, 'natal': 0.45 if dezembro else 0.005}
          cesta = set()
          for missao, produtos in _MISSOES.items():
              if r.rand() < chances[missao]:
                  k = r.randint(2, min(5, len(produtos)) + 1)
                  cesta.update(r.choice(produtos, k, replace=False).tolist())
          for produtos, chance in (_AVULSOS, 0.08), (_RAROS, 0.0015), (['cerveja'], 0.05):
              sorteios = r.rand(len(produtos)).tolist()
              cesta.update(p for p, u in zip(produtos, sorteios) if u < chance)
          if not cesta:
              cesta.add(_AVULSOS[r.randint(len(_AVULSOS))])
          linhas += [(venda, mes, produto) for produto in sorted(cesta)]
      return pd.DataFrame(linhas, columns=['venda', 'mes', 'produto'])

  def gerar_cestas(semente=1, n=12000):
      """Um ano de vendas de um supermercado, com uma linha por produto vendido."""
      return _vendas(semente, n).copy()
`;

/** As vendas e a matriz de cestas de novo: o estudante pode ter usado `df` e `C` para outra coisa. */
const REF_CESTAS = py`
  ${REF}
  _df = _vendas(1, 12000)
  _C = _df.assign(levou=True).pivot(index='venda', columns='produto', values='levou').notna()
`;

/** As contagens dos pares de uma matriz de cestas, sem depender de `i` e `j`, que um laço do estudante pode trocar. */
const REF_PARES = py`
  ${REF_CESTAS}
  _i, _j = np.triu_indices(_C.shape[1], k=1)

  def _contar(matriz):
      """De cada par: as vendas com os dois, com o primeiro, com o segundo, e o lift."""
      matriz = np.asarray(matriz, dtype=float)
      juntos, n = (matriz.T @ matriz)[_i, _j], matriz.sum(axis=0)
      return juntos, n[_i], n[_j], juntos * len(matriz) / np.maximum(n[_i] * n[_j], 1)
`;

/** O que o projeto dá, e o artigo e as questões citam. */
export const medidas = {
  vendas: 12000,
  produtos: 61,
  pares: 1830,
  /** `porTamanho`: os conjuntos frequentes de 1, 2, 3 e 4 produtos. */
  apriori: { forcaBruta: 559736, contados: 1859, frequentes: 333, porTamanho: [53, 174, 74, 32] },
  /** O salmão defumado e a trufa: as vendas de cada um e as dos dois juntos. */
  maiorLift: { salmao: 20, trufa: 18, juntos: 1, lift: 33 },
  /** Pares com lift > 2 em 3 vendas ou mais, e pares que passam por Bonferroni. */
  reais: { liftAlto: 116, significativas: 92 },
  embaralhadas: { liftAlto: 34, significativas: 0 },
  /** Os pares embaralhados com p < 0,05, sem correção. */
  embaralhadasSemCorrecao: 66,
  /** Das significativas, as que ligam um produto de Natal a um de churrasco. */
  natalComChurrasco: 10,
  /** Panetone → picanha: o lift, o suporte de cada produto e as vendas com os dois. */
  panetone: {
    ano: { lift: 1.76, panetone: 0.032, picanha: 0.06, juntos: 41 },
    dezembro: { lift: 0.95, panetone: 0.351, picanha: 0.118, juntos: 39 },
    resto: { lift: 0.95, panetone: 0.003, picanha: 0.055, juntos: 2 },
  },
  /** O p-valor desse par no ano inteiro. */
  pValorDoPanetone: 0.0003,
  semestre: {
    significativas: { regras: 82, repetem: 1 },
    outras: { regras: 29, repetem: 0.41 },
  },
  /** Os três primeiros pares de cada ordem: o lift médio e a soma das vendas conjuntas a mais. */
  peloLift: { lift: 23, liftEmDezembro: 2.1, extra: 843 },
  peloVolume: { lift: 8, extra: 2088 },
} as const;

/**
 * With 61 products there are 61×60/2 = 1830 pairs, so Bonferroni asks for p below 0.05/1830, about
 * 0.000027; panettone with picanha, at 0.0003, does not pass. Rarity inflates lift: one joint sale
 * of items sold 20 and 18 times gives 1×12000/(20×18), about 33. Apriori sorts a level before
 * joining so that tuples stay increasing, and prunes before adding to `testados`. Shuffling
 * columns preserves `n_item`, which is why it is reused for `Xs`. In `pares`, an unsold product
 * gives a NaN lift, and comparisons with NaN are false: the pair is not selected, or counts as not
 * repeating.
 */
export default montarProjeto({
  prefixo: 'pra',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Da nota fiscal à matriz de cestas',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um supermercado quer montar combos e arrumar as prateleiras a partir do que os clientes
          levam junto. Você recebe um ano de vendas, simuladas. Há quem venha para o churrasco, para o café da manhã, para a
          faxina, para o bebê ou para a macarronada. Há o Natal, em dezembro, e uns poucos produtos de luxo, que quase ninguém
          compra. Achar regras vai ser fácil. O trabalho é descobrir em quais confiar.
        </p>
        <p>
          <strong>Esta etapa:</strong> <code>df</code> tem uma linha por produto vendido, com <code>venda</code>,
          <code>mes</code> e <code>produto</code>, como sai da nota fiscal. Para contar, é melhor ter uma linha por venda. Crie:
        </p>
        <ul>
          <li>
            <strong><code>C</code></strong>: um DataFrame de <code>True</code> e <code>False</code>, com uma linha por venda e
            uma coluna por produto, em ordem alfabética;
          </li>
          <li><strong><code>N</code></strong>: o número de vendas;</li>
          <li><strong><code>suporte</code></strong>: uma Series com a fração das vendas que tem cada produto;</li>
          <li><strong><code>itens_por_cesta</code></strong>: quantos produtos diferentes uma venda tem, em média;</li>
          <li>
            <strong><code>X</code></strong>: <code>C</code> como array do numpy, com os inteiros 0 e 1;
          </li>
          <li><strong><code>itens</code></strong>: a lista das colunas de <code>C</code>.</li>
        </ul>
        <p>Imprima os oito maiores suportes. Mesmo o campeão só aparece em uma de cada oito vendas.</p>
      `,
      ...continuar(
        py`
          df = gerar_cestas()
          print(df.head(10))
        `,
        py`
          C = pd.crosstab(df['venda'], df['produto']) > 0
          N = len(C)
          suporte = C.mean()
          itens_por_cesta = C.sum(axis=1).mean()
          X = C.to_numpy().astype(int)
          itens = list(C.columns)
          print(f'{N} vendas, {len(itens)} produtos, {itens_por_cesta:.1f} produtos por cesta')
          print(suporte.sort_values(ascending=False).head(8).round(3))
        `,
      ),
      dica: 'pd.crosstab conta cada produto em cada venda; compare o resultado com 0. A média de uma coluna é um suporte, e a soma de uma linha, o tamanho de uma cesta.',
      verificacao: py`
        ${REF}
        _df = _vendas(1, 12000)
        _checar('C tem uma linha por venda e uma coluna por produto',
                lambda: C.shape == (_df['venda'].nunique(), _df['produto'].nunique()))
        _checar('o suporte da cerveja é a média da coluna dela',
                lambda: _perto(suporte['cerveja'], C['cerveja'].mean(), 1e-12))
        _checar('uma cesta tem, em média, de 3 a 6 produtos', lambda: 3 < itens_por_cesta < 6)
        _checar('N e itens_por_cesta conferem',
                lambda: N == _df['venda'].nunique() and _perto(itens_por_cesta, len(_df) / N, 0.05))
        _checar('X tem os valores de C como números, e itens, os nomes das colunas',
                lambda: np.asarray(X).dtype != bool and np.array_equal(X, C) and list(itens) == list(C.columns))
        _checar('C confere: True e False, e não contagens',
                lambda: all(isinstance(valor, (bool, np.bool_)) for valor in C.iloc[0]))
      `,
    },
    {
      titulo: 'Cinco números para uma regra',
      enunciado: html`
        <p>
          Escreva <strong><code>medidas(a, b)</code></strong>, que recebe os nomes de dois produtos e devolve um dicionário com
          as medidas da regra a → b, sem arredondar. As probabilidades são frações das vendas de <code>C</code>. As chaves:
        </p>
        <ul>
          <li><code>'suporte'</code>: P(a e b);</li>
          <li><code>'confianca'</code>: P(b | a), ou seja, P(a e b) ÷ P(a);</li>
          <li><code>'lift'</code>: confiança ÷ P(b);</li>
          <li><code>'leverage'</code>: P(a e b) − P(a) × P(b);</li>
          <li><code>'conviccao'</code>: (1 − P(b)) ÷ (1 − confiança), ou <code>np.inf</code> se a confiança for 1.</li>
        </ul>
        <p>
          Depois crie <strong><code>m_cafe</code></strong>, as medidas de <code>'pao_frances'</code> →
          <code>'manteiga'</code>, e <strong><code>m_sacola</code></strong>, as de <code>'cerveja'</code> →
          <code>'arroz'</code>. Os dois primeiros são do mesmo café da manhã. Os outros dois só dividem a sacola por acaso: veja
          que nem assim o lift dá 1 exato.
        </p>
      `,
      esqueleto: py`
        def medidas(a, b):
            # Devolva suporte, confianca, lift, leverage e conviccao da regra a → b
            return {}
      `,
      codigo: py`
        def medidas(a, b):
            pa, pb, pab = C[a].mean(), C[b].mean(), (C[a] & C[b]).mean()
            confianca = pab / pa
            return {
                'suporte': pab,
                'confianca': confianca,
                'lift': confianca / pb,
                'leverage': pab - pa * pb,
                'conviccao': np.inf if confianca == 1 else (1 - pb) / (1 - confianca),
            }

        m_cafe = medidas('pao_frances', 'manteiga')
        m_sacola = medidas('cerveja', 'arroz')
        for regra, m in ('pão → manteiga:', m_cafe), ('cerveja → arroz:', m_sacola):
            print(regra, {nome: round(float(valor), 4) for nome, valor in m.items()})
      `,
      dica: 'P(a) é C[a].mean(), e P(a e b) é (C[a] & C[b]).mean(). Calcule a confiança primeiro: o lift e a convicção saem dela.',
      verificacao: py`
        ${REF_CESTAS}
        def _confere(m, a, b):
            pa, pb, pab = _C[a].mean(), _C[b].mean(), (_C[a] & _C[b]).mean()
            certas = {'suporte': pab, 'confianca': pab / pa, 'lift': pab / (pa * pb),
                      'leverage': pab - pa * pb, 'conviccao': (1 - pb) / (1 - pab / pa)}
            return all(_perto(m[nome], valor) for nome, valor in certas.items())

        _checar('na regra inversa, o lift é o mesmo, e a confiança, não',
                lambda: _perto(medidas('manteiga', 'pao_frances')['lift'], m_cafe['lift'], 1e-12)
                and not _perto(medidas('manteiga', 'pao_frances')['confianca'], m_cafe['confianca']))
        _checar('pão → manteiga tem lift acima de 3, leverage positivo e convicção acima de 1',
                lambda: m_cafe['lift'] > 3 and m_cafe['leverage'] > 0 and m_cafe['conviccao'] > 1)
        _checar('cerveja → arroz tem lift perto de 1', lambda: abs(m_sacola['lift'] - 1) < 0.15)
        _checar('as cinco medidas de m_cafe e de m_sacola conferem',
                lambda: _confere(m_cafe, 'pao_frances', 'manteiga') and _confere(m_sacola, 'cerveja', 'arroz'))
        _checar('uma regra que nunca falha, como arroz → arroz, tem convicção infinita',
                lambda: medidas('arroz', 'arroz')['conviccao'] == np.inf)
      `,
    },
    {
      titulo: 'Apriori: a poda que salva',
      enunciado: html`
        <p>
          Quais conjuntos de produtos aparecem em pelo menos 1% das vendas? Contar todos sai caro. Escreva
          <strong><code>apriori(Xb, minsup)</code></strong>, que recebe um array booleano e o suporte mínimo e sobe um nível de
          cada vez:
        </p>
        <ol>
          <li>No nível 1, conte todas as colunas. Ficam as de suporte ≥ <code>minsup</code>.</li>
          <li>
            Junte os conjuntos do nível que só diferem no último item: (2, 5) e (2, 9) dão o candidato (2, 5, 9).
          </li>
          <li>
            Faça a poda, antes de contar: o candidato só continua se todos os seus subconjuntos com um item a menos estão no
            nível. Se (5, 9) não está, (2, 5, 9) cai.
          </li>
          <li>
            Conte os candidatos que sobraram. Os de suporte ≥ <code>minsup</code> formam o próximo nível. Volte ao passo 2, até o
            nível ficar vazio.
          </li>
        </ol>
        <p>Chame a função com <code>X.astype(bool)</code> e 0,01. Ela devolve, nesta ordem:</p>
        <ul>
          <li>
            <strong><code>frequentes</code></strong>: um dicionário com os conjuntos de todos os níveis. A chave é a tupla dos
            índices das colunas, em ordem crescente, como <code>(2,)</code> ou <code>(2, 5)</code>. O valor é o suporte;
          </li>
          <li>
            <strong><code>testados</code></strong>: de quantos conjuntos foi preciso contar o suporte, incluídos os do nível 1.
          </li>
        </ul>
        <p>
          Para comparar, crie <strong><code>forca_bruta</code></strong>: quantas combinações de 1 a 4 produtos existem.
        </p>
      `,
      esqueleto: py`
        from itertools import combinations
        from math import comb

        def apriori(Xb, minsup):
            frequentes, testados = {}, 0
            # Um nível de cada vez: junte, faça a poda e conte
            return frequentes, testados
      `,
      codigo: py`
        from itertools import combinations
        from math import comb

        def apriori(Xb, minsup):
            frequentes, testados = {}, 0
            candidatos = [(k,) for k in range(Xb.shape[1])]
            while candidatos:
                testados += len(candidatos)
                suportes = {c: Xb[:, list(c)].all(axis=1).mean() for c in candidatos}
                nivel = {c: s for c, s in suportes.items() if s >= minsup}
                frequentes.update(nivel)
                unidos = [a + b[-1:] for a, b in combinations(sorted(nivel), 2) if a[:-1] == b[:-1]]
                candidatos = [c for c in unidos if all(sub in nivel for sub in combinations(c, len(c) - 1))]
            return frequentes, testados

        frequentes, testados = apriori(X.astype(bool), 0.01)
        forca_bruta = sum(comb(len(itens), k) for k in range(1, 5))
        print(f'{len(frequentes)} conjuntos frequentes; {testados} candidatos contados, '
              f'contra {forca_bruta} na força bruta')
        print('por tamanho:', pd.Series([len(c) for c in frequentes]).value_counts().sort_index().to_dict())
      `,
      dica: 'O suporte de uma tupla c é Xb[:, list(c)].all(axis=1).mean(). Duas tuplas se juntam quando a[:-1] == b[:-1], e combinations(c, len(c) - 1) dá os subconjuntos que a poda consulta.',
      verificacao: py`
        ${REF}
        from itertools import combinations as _combinations
        from math import comb as _comb

        def _poda():
            # (0, 1) e (0, 2) são frequentes, mas (1, 2) não: o trio cai sem ser contado.
            achados, contados = apriori(np.array([[1, 1, 0], [1, 1, 0], [1, 0, 1], [1, 0, 1]], dtype=bool), 0.5)
            return set(achados) == {(0,), (1,), (2,), (0, 1), (0, 2)} and contados == 6

        _checar('todo conjunto de frequentes tem suporte de pelo menos 1%',
                lambda: min(frequentes.values()) >= 0.01)
        _checar('os subconjuntos de um conjunto frequente também são frequentes',
                lambda: len(frequentes) > 0 and all(
                    sub in frequentes for c in frequentes if len(c) > 1 for sub in _combinations(c, len(c) - 1)))
        _checar('cada suporte é a fração das vendas com todos os produtos do conjunto',
                lambda: len(frequentes) > 0 and all(
                    _perto(s, X[:, list(c)].all(axis=1).mean(), 1e-12) for c, s in frequentes.items()))
        _checar('o Apriori contou menos de 1% do que a força bruta contaria',
                lambda: testados < 0.01 * forca_bruta)
        _checar('são ${medidas.apriori.frequentes} conjuntos frequentes, e testados e forca_bruta conferem',
                lambda: (len(frequentes), testados) == (${medidas.apriori.frequentes}, ${medidas.apriori.contados})
                and forca_bruta == sum(_comb(${medidas.produtos}, k) for k in range(1, 5)))
        _checar('em 4 cestas de teste, apriori aceita o suporte igual ao mínimo e poda antes de contar', _poda)
      `,
    },
    {
      titulo: 'O lift adora o raro',
      enunciado: html`
        <p>
          Agora, todos os pares, sem suporte mínimo. O código inicial já os numera: o par k junta os produtos
          <code>i[k]</code> e <code>j[k]</code>. A matriz <code>co</code> diz em quantas vendas dois produtos saíram juntos, e
          <code>n_item</code>, em quantas saiu cada um (n<sub>a</sub> e n<sub>b</sub>, nas fórmulas).
        </p>
        <p>
          Crie <strong><code>regras</code></strong>, um DataFrame com uma linha por par, na ordem de <code>i</code> e
          <code>j</code>, e estas colunas, sem arredondar:
        </p>
        <ul>
          <li><code>a</code> e <code>b</code>: os nomes dos produtos de <code>i</code> e de <code>j</code>;</li>
          <li><code>juntos</code>: o número de vendas com os dois;</li>
          <li><code>lift</code>: juntos × N ÷ (n<sub>a</sub> × n<sub>b</sub>);</li>
          <li>
            <code>extra</code>: juntos − n<sub>a</sub> × n<sub>b</sub> ÷ N. São as vendas conjuntas além das que o acaso daria, o
            leverage × N.
          </li>
        </ul>
        <p>
          Guarde em <strong><code>top_lift</code></strong> a linha de maior lift, como Series, e imprima as seis de maior lift.
          Antes de propor um combo com a campeã, olhe a coluna <code>juntos</code>.
        </p>
      `,
      ...continuar(
        py`
          i, j = np.triu_indices(len(itens), k=1)  # as próximas etapas também usam i e j
          co = X.T @ X
          n_item = X.sum(axis=0)
        `,
        py`
          nomes = np.array(itens)
          regras = pd.DataFrame({'a': nomes[i], 'b': nomes[j], 'juntos': co[i, j]})
          regras['lift'] = regras['juntos'] * N / (n_item[i] * n_item[j])
          regras['extra'] = regras['juntos'] - n_item[i] * n_item[j] / N
          top_lift = regras.loc[regras['lift'].idxmax()]
          print(regras.nlargest(6, 'lift').round(2).to_string(index=False))
        `,
      ),
      dica: 'Não precisa de laço: co[i, j] dá as contagens de todos os pares, e n_item[i] * n_item[j], os produtos. idxmax() acha a linha do maior lift.',
      verificacao: py`
        ${REF_PARES}
        _juntos, _na, _nb, _lift = _contar(_C)
        _checar('regras tem uma linha para cada um dos 1.830 pares',
                lambda: len(regras) == len(_i))
        _checar('o lift de manteiga e pão francês é o mesmo da função medidas',
                lambda: _perto(regras.set_index(['a', 'b']).loc[('manteiga', 'pao_frances'), 'lift'],
                               (_C['manteiga'] & _C['pao_frances']).mean()
                               / (_C['manteiga'].mean() * _C['pao_frances'].mean()), 1e-9))
        _checar('a regra de maior lift se apoia em no máximo 2 vendas', lambda: top_lift['juntos'] <= 2)
        _checar('juntos, lift e extra conferem, na ordem de i e j',
                lambda: np.allclose(regras['juntos'], _juntos) and np.allclose(regras['lift'], _lift)
                and np.allclose(regras['extra'], _juntos - _na * _nb / len(_C)))
        _checar('top_lift é a linha de maior lift', lambda: _perto(top_lift['lift'], _lift.max()))
      `,
    },
    {
      titulo: 'Testar contra o acaso, muitas vezes',
      enunciado: html`
        <p>
          Se dois produtos não têm relação, qual é a chance de saírem juntos tantas vezes, ou mais? É o p-valor,
          <code>hypergeom.sf(juntos - 1, N, n_a, n_b)</code>. O −1 está ali porque <code>sf(k)</code> dá a chance de
          <em>passar</em> de k. Como são 1.830 testes, use a correção de Bonferroni. Acrescente a <code>regras</code> as colunas:
        </p>
        <ul>
          <li><strong><code>p</code></strong>: o p-valor de cada par;</li>
          <li>
            <strong><code>signif</code></strong>: <code>True</code> quando p × (número de pares) &lt; 0,05.
          </li>
        </ul>
        <p>
          Para saber se um filtro presta, passe por ele dados em que não há nada para achar. Em <code>Xs</code>, cada coluna de
          <code>X</code> foi embaralhada à parte: cada produto vende o mesmo que antes, e não sobra relação entre eles. Conte:
        </p>
        <ul>
          <li><strong><code>n_lift2</code></strong>: as regras com lift &gt; 2 e <code>juntos</code> ≥ 3;</li>
          <li><strong><code>n_signif</code></strong>: as regras significativas, qualquer que seja o lift;</li>
          <li>
            <strong><code>falsas_lift2</code></strong> e <strong><code>falsas_signif</code></strong>: as mesmas duas contagens,
            em <code>Xs</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from scipy.stats import hypergeom

          rs = np.random.RandomState(0)
          Xs = np.column_stack([rs.permutation(coluna) for coluna in X.T])
        `,
        py`
          regras['p'] = hypergeom.sf(regras['juntos'] - 1, N, n_item[i], n_item[j])
          regras['signif'] = regras['p'] * len(regras) < 0.05
          n_lift2 = int(((regras['lift'] > 2) & (regras['juntos'] >= 3)).sum())
          n_signif = int(regras['signif'].sum())

          juntos_s = (Xs.T @ Xs)[i, j]
          lift_s = juntos_s * N / (n_item[i] * n_item[j])
          p_s = hypergeom.sf(juntos_s - 1, N, n_item[i], n_item[j])
          falsas_lift2 = int(((lift_s > 2) & (juntos_s >= 3)).sum())
          falsas_signif = int((p_s * len(regras) < 0.05).sum())
          print(f'dados reais: {n_lift2} regras com lift > 2; {n_signif} significativas')
          print(f'dados embaralhados: {falsas_lift2} regras com lift > 2; {falsas_signif} significativas')
        `,
      ),
      dica: 'hypergeom.sf aceita arrays: n_a é n_item[i], e n_b é n_item[j]. Nos dados embaralhados, n_item é o mesmo; só as contagens dos pares mudam, para (Xs.T @ Xs)[i, j].',
      verificacao: py`
        ${REF_PARES}
        from scipy.stats import hypergeom as _hypergeom

        _juntos, _na, _nb, _lift = _contar(_C)
        _p = _hypergeom.sf(_juntos - 1, len(_C), _na, _nb)
        _signif = _p * len(_p) < 0.05
        # O estudante pode ter ordenado por p; a ordem dos nomes é a de _i e _j.
        _na_ordem = lambda coluna: regras.sort_values(['a', 'b'])[coluna]

        def _lift_alto(matriz):
            juntos, _, _, lift = _contar(matriz)
            return ((lift > 2) & (juntos >= 3)).sum()

        _checar('embaralhar não mudou quanto cada produto vende',
                lambda: np.array_equal(Xs.sum(axis=0), _C.sum(axis=0)))
        _checar('só o acaso já dá 20 regras ou mais com lift > 2', lambda: falsas_lift2 >= 20)
        _checar('nenhuma regra dos dados embaralhados passa por Bonferroni', lambda: falsas_signif == 0)
        _checar('nos dados reais, 50 regras ou mais passam', lambda: n_signif >= 50)
        _checar('p é a chance de juntos ou mais, e signif usa a correção de Bonferroni',
                lambda: np.allclose(_na_ordem('p'), _p, atol=1e-6) and np.array_equal(_na_ordem('signif'), _signif))
        _checar('n_lift2, n_signif e falsas_lift2 conferem',
                lambda: (n_lift2, n_signif, falsas_lift2) == (_lift_alto(_C), _signif.sum(), _lift_alto(Xs)))
      `,
    },
    {
      titulo: 'Panetone e picanha',
      enunciado: html`
        <p>
          O gerente notou que quem leva panetone leva mais picanha, e já fala em combo. Antes, pergunte o que mais essas vendas
          têm em comum. O código inicial traz <code>mes_venda</code>, o mês de cada linha de <code>X</code>, e
          <code>lift_em</code>, que calcula um lift só nas linhas que você lhe der. Para <code>'panetone'</code> →
          <code>'picanha'</code>, crie, sem arredondar:
        </p>
        <ul>
          <li><strong><code>lift_ano</code></strong>: o lift em todas as vendas;</li>
          <li><strong><code>lift_dez</code></strong>: só nas de dezembro;</li>
          <li><strong><code>lift_resto</code></strong>: nas dos outros onze meses, juntos.</li>
        </ul>
        <p>Se um produto puxasse o outro, o lift continuaria alto dentro de cada período. Continua?</p>
      `,
      ...continuar(
        py`
          mes_venda = df.groupby('venda')['mes'].first().loc[C.index].to_numpy()

          def lift_em(Xm, a, b):
              tem_a, tem_b = Xm[:, itens.index(a)], Xm[:, itens.index(b)]
              return (tem_a * tem_b).sum() * len(Xm) / (tem_a.sum() * tem_b.sum())
        `,
        py`
          lift_ano = lift_em(X, 'panetone', 'picanha')
          lift_dez = lift_em(X[mes_venda == 12], 'panetone', 'picanha')
          lift_resto = lift_em(X[mes_venda != 12], 'panetone', 'picanha')
          print(f'panetone → picanha: lift no ano {lift_ano:.2f}; em dezembro {lift_dez:.2f}; '
                f'nos outros meses {lift_resto:.2f}')
        `,
      ),
      dica: 'X[mes_venda == 12] são as vendas de dezembro. Chame lift_em três vezes, trocando só as linhas.',
      verificacao: py`
        ${REF_CESTAS}
        _dezembro = _df.groupby('venda')['mes'].first() == 12
        def _lift(vendas):
            a, b = vendas['panetone'], vendas['picanha']
            return (a & b).mean() / (a.mean() * b.mean())

        _checar('no ano inteiro, o lift passa de 1,5', lambda: lift_ano > 1.5)
        _checar('em dezembro e nos outros meses, o lift fica perto de 1',
                lambda: abs(lift_dez - 1) < 0.15 and abs(lift_resto - 1) < 0.15)
        _checar('lift_ano, lift_dez e lift_resto conferem',
                lambda: _perto(lift_ano, _lift(_C), 0.001) and _perto(lift_dez, _lift(_C[_dezembro]), 0.001)
                and _perto(lift_resto, _lift(_C[~_dezembro]), 0.001))
      `,
    },
    {
      titulo: 'A regra volta no semestre seguinte?',
      enunciado: html`
        <p>
          Uma regra só serve se valer para as vendas que ainda vão acontecer. Procure regras no primeiro semestre (meses 1 a 6) e
          confira no segundo (7 a 12). A função <code>pares</code> recebe linhas de <code>X</code> e devolve três arrays, com um
          valor por par: as vendas conjuntas, o lift e o p-valor.
        </p>
        <ol>
          <li>Selecione as regras que, no primeiro semestre, têm lift &gt; 2 e pelo menos 3 vendas conjuntas.</li>
          <li>
            Separe as selecionadas em significativas e não significativas, com o p-valor do primeiro semestre. Bonferroni conta
            todos os pares examinados, não só os selecionados: p × 1.830 &lt; 0,05.
          </li>
          <li>Uma regra se repete se o lift dela no segundo semestre passa de 1.</li>
        </ol>
        <p>
          Crie <strong><code>rep_signif</code></strong> e <strong><code>rep_nao</code></strong>: a fração de cada grupo que se
          repete, de 0 a 1. Para comparar: um par sem relação nenhuma tem lift acima de 1 mais ou menos metade das vezes.
        </p>
      `,
      ...continuar(
        py`
          def pares(Xm):
              juntos, n = (Xm.T @ Xm)[i, j], Xm.sum(axis=0)
              with np.errstate(divide='ignore', invalid='ignore'):  # um produto sem vendas dá lift NaN
                  lift = juntos * len(Xm) / (n[i] * n[j])
              return juntos, lift, hypergeom.sf(juntos - 1, len(Xm), n[i], n[j])
        `,
        py`
          juntos_1, lift_1, p_1 = pares(X[mes_venda <= 6])
          juntos_2, lift_2, p_2 = pares(X[mes_venda > 6])
          selecionadas = (lift_1 > 2) & (juntos_1 >= 3)
          significativas = p_1[selecionadas] * len(p_1) < 0.05
          repetem = lift_2[selecionadas] > 1
          rep_signif = repetem[significativas].mean()
          rep_nao = repetem[~significativas].mean()
          print(f'{selecionadas.sum()} regras com lift > 2 no 1º semestre; {significativas.sum()} significativas')
          print(f'repetem no 2º semestre: significativas {rep_signif:.0%}; não significativas {rep_nao:.0%}')
        `,
      ),
      dica: 'Chame pares com as linhas de cada semestre. Monte duas máscaras, a das selecionadas e a das significativas, e tire a média de (lift do segundo semestre > 1) em cada grupo.',
      verificacao: py`
        ${REF}
        _checar('mais de 95% das regras significativas se repetem', lambda: rep_signif > 0.95)
        _checar('menos da metade das não significativas se repete', lambda: rep_nao < 0.5)
        _checar('rep_signif e rep_nao conferem',
                lambda: _perto(rep_signif, ${medidas.semestre.significativas.repetem}) and _perto(rep_nao, ${medidas.semestre.outras.repetem}, 0.005))
      `,
    },
    {
      titulo: 'O combo pelo volume, não pelo lift',
      enunciado: html`
        <p>
          Há lugar para três combos na ponta da gôndola. Entre as regras significativas do ano, <code>sig_r</code>, compare dois
          jeitos de escolher. Crie:
        </p>
        <ul>
          <li>
            <strong><code>top_extra</code></strong>: a lista dos três pares de maior <code>extra</code>, do maior para o menor.
            Cada par é uma tupla <code>(a, b)</code>, com os nomes;
          </li>
          <li><strong><code>top_lift3</code></strong>: o mesmo, com os três de maior <code>lift</code>;</li>
          <li>
            <strong><code>extra_top_extra</code></strong> e <strong><code>extra_top_lift</code></strong>: a soma de
            <code>extra</code> em cada uma das listas.
          </li>
        </ul>
        <p>
          O lift continua útil para descobrir associações. O volume diz onde vale gastar prateleira. E associação não é causa:
          antes de lançar um combo, faça um teste A/B e veja se ele vende mais ou só dá desconto a quem já levaria os dois.
        </p>
      `,
      ...continuar(
        py`
          sig_r = regras[regras['signif']]
        `,
        py`
          por_extra = sig_r.nlargest(3, 'extra')
          por_lift = sig_r.nlargest(3, 'lift')
          top_extra = list(zip(por_extra['a'], por_extra['b']))
          top_lift3 = list(zip(por_lift['a'], por_lift['b']))
          extra_top_extra = por_extra['extra'].sum()
          extra_top_lift = por_lift['extra'].sum()
          print(f'pelo volume extra: {top_extra} = {extra_top_extra:.0f} vendas conjuntas a mais')
          print(f'pelo lift:         {top_lift3} = {extra_top_lift:.0f} vendas conjuntas a mais')
        `,
      ),
      dica: "sig_r.nlargest(3, 'extra') dá as três linhas, já em ordem. zip das colunas a e b forma os pares.",
      verificacao: py`
        ${REF_PARES}
        from scipy.stats import hypergeom as _hypergeom

        _juntos, _na, _nb, _lift = _contar(_C)
        _pares = pd.DataFrame({'a': _C.columns[_i], 'b': _C.columns[_j], 'juntos': _juntos, 'lift': _lift,
                               'extra': _juntos - _na * _nb / len(_C)})
        _pares = _pares[_hypergeom.sf(_juntos - 1, len(_C), _na, _nb) * len(_pares) < 0.05]

        def _confere(lista, soma, coluna):
            tres = _pares.nlargest(3, coluna)
            return ([tuple(par) for par in lista] == list(zip(tres['a'], tres['b']))
                    and _perto(soma, tres['extra'].sum(), 0.5))

        _checar('as duas listas são diferentes',
                lambda: set(map(tuple, top_extra)) != set(map(tuple, top_lift3)))
        _checar('escolher pelo volume dá mais que o dobro de vendas conjuntas a mais',
                lambda: extra_top_extra > 2 * extra_top_lift)
        _checar('nenhum produto raro entrou: cada par saiu junto em pelo menos 100 vendas',
                lambda: all(_pares.set_index(['a', 'b']).loc[tuple(par), 'juntos'] >= 100
                            for par in [*top_extra, *top_lift3]))
        _checar('top_extra e extra_top_extra conferem', lambda: _confere(top_extra, extra_top_extra, 'extra'))
        _checar('top_lift3 e extra_top_lift conferem', lambda: _confere(top_lift3, extra_top_lift, 'lift'))
      `,
    },
  ],
});
