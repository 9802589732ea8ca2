/*
 * Defines an eight-step Portuguese exercise on tests for categorical data, with the Python for
 * setup, solutions and checks held in template strings. The setup declares seeded generators, so
 * the same calls give the same customers, calls and survey answers. Solutions build on each other:
 * the first leaves df, tab, O and E for later steps, and cramer from the second is used again in
 * the seventh. Several checks redraw their data through the underscore aliases, so reassigning the
 * public generator names does not affect them. Changing a seed, a probability or the order of
 * draws shifts the expected numbers in the checks and the figures in medidas.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Os clientes da operadora, os chamados de uma semana e a pesquisa feita antes e depois do redesenho do app. */
const SETUP = py`
  import numpy as np
  import pandas as pd
  from scipy import stats


  def gerar_clientes(semente=0, n=6000):
      r = np.random.RandomState(semente)
      df = pd.DataFrame({
          'plano': r.choice(['basico', 'padrao', 'premium'], n, p=[0.5, 0.3, 0.2]),
          'canal': r.choice(['app', 'site', 'loja'], n, p=[0.45, 0.35, 0.2]),
          'pagamento': r.choice(['boleto', 'cartao', 'pix'], n, p=[0.2, 0.5, 0.3]),
          **{f'campo_{i}': r.choice(['a', 'b', 'c', 'd'], n) for i in range(5)},
      })
      chance = (df['plano'].map({'basico': 0.16, 'padrao': 0.11, 'premium': 0.07})
                + df['canal'].map({'app': -0.02, 'site': 0.0, 'loja': 0.04})
                + df['pagamento'].map({'boleto': 0.05, 'cartao': -0.01, 'pix': 0.0}))
      df['cancelou'] = (r.uniform(size=n) < chance).astype(int)
      return df


  def gerar_chamados(semente=1):
      r = np.random.RandomState(semente)
      pesos = np.array([1.25, 1.1, 1.0, 1.0, 1.05, 0.8, 0.8])
      dias = ['seg', 'ter', 'qua', 'qui', 'sex', 'sab', 'dom']
      return pd.Series(r.multinomial(700, pesos / pesos.sum()), index=dias)


  def gerar_redesenho(semente=2, n=400):
      r = np.random.RandomState(semente)
      antes = r.uniform(size=n) < 0.70
      piorou = r.uniform(size=n) < 0.06
      melhorou = r.uniform(size=n) < 0.30
      depois = np.where(antes, ~piorou, melhorou)
      return pd.DataFrame({'antes': antes.astype(int), 'depois': depois.astype(int)})


  _gerar_clientes, _gerar_redesenho = gerar_clientes, gerar_redesenho
`;

/** As respostas que a última etapa analisa, sorteadas por `_g`: a checagem as refaz, em vez de ler as do estudante. */
const SORTEIO_DA_PESQUISA = py`
  _canal = _g.choice(['app', 'site', 'loja', 'telefone'], 45, p=[0.4, 0.3, 0.2, 0.1])
  _achou_caro = (_canal == 'loja') & (_g.uniform(size=45) < 0.6)
  _outro = _g.choice(['preco', 'servico', 'mudanca'], 45, p=[0.3, 0.5, 0.2])
`;

/** O que as etapas medem e o artigo cita. */
export const medidas = {
  /** Quantos ficaram e quantos cancelaram em cada plano: básico, padrão e premium. */
  planos: [
    [2529, 519],
    [1575, 190],
    [1107, 80],
  ],
  /** Com que frequência cada teste vê, em 60 e 6 peças, uma diferença que não existe. */
  falsosPositivos: { quiQuadrado: 0.057, fisher: 0.016 },
  /** As respostas à pesquisa: [[insatisfeito sempre, melhorou], [piorou, satisfeito sempre]]. */
  redesenho: [
    [73, 36],
    [11, 280],
  ],
} as const;

/**
 * Step order matters: the residuals need tab, O and E, and the Benjamini-Hochberg step needs df
 * and cramer. That step takes the largest rank that passes, not the first failure: p-values 0.03
 * and 0.04 face limits 0.025 and 0.05, so the first misses alone, yet k is 2 and both are
 * approved. With no passing rank, default=0 yields an empty set. In the Fisher step, A's defects
 * must be drawn before B's, because both share rf. The last step's skeleton and check both seed _g
 * with 9 and insert the same draws, so they rebuild identical answers.
 */
export default montarProjeto({
  prefixo: 'ptt',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O qui-quadrado à mão',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma operadora quer entender por que os clientes cancelam. O que ela sabe deles são
          categorias: o plano, o canal da venda, a forma de pagamento. A pergunta é sempre se a fração que cancela muda de uma
          categoria para outra. Em oito etapas, você a responde com um teste para cada situação. Os dados são simulados.
        </p>
        <p>
          <strong>Esta etapa:</strong> o plano está associado ao cancelamento? <code>df</code> já existe e tem um cliente por
          linha. Faça o qui-quadrado com as contas do artigo. Crie:
        </p>
        <ul>
          <li>
            <strong><code>tab</code></strong>: a tabela de <code>plano</code> (linhas) por <code>cancelou</code> (colunas), com
            <code>pd.crosstab</code>;
          </li>
          <li>
            <strong><code>E</code></strong>: as contagens esperadas sem associação, total da linha × total da coluna ÷ n;
          </li>
          <li><strong><code>qui2</code></strong>: a soma de (O − E)² ÷ E em todas as casas;</li>
          <li><strong><code>gl</code></strong>: os graus de liberdade, (linhas − 1) × (colunas − 1);</li>
          <li>
            <strong><code>p</code></strong>: a área à direita de <code>qui2</code>, com <code>stats.chi2.sf(qui2, gl)</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          df = gerar_clientes()
        `,
        py`
          tab = pd.crosstab(df['plano'], df['cancelou'])
          O = tab.to_numpy(dtype=float)
          E = np.outer(O.sum(axis=1), O.sum(axis=0)) / O.sum()
          qui2 = ((O - E) ** 2 / E).sum()
          gl = (O.shape[0] - 1) * (O.shape[1] - 1)
          p = stats.chi2.sf(qui2, gl)
          print(tab)
          print(f'qui-quadrado = {qui2:.1f} com {gl} graus de liberdade, p = {p:.1e}')
        `,
      ),
      dica: 'Com O = tab.to_numpy(dtype=float), np.outer multiplica cada total de linha por cada total de coluna. Use números com vírgula, e não inteiros: no Python do navegador, os inteiros do numpy têm 32 bits, e um produto grande estoura sem avisar.',
      verificacao: py`
        ${REF}
        _df = _gerar_clientes()
        _ref = stats.chi2_contingency(pd.crosstab(_df['plano'], _df['cancelou']))
        _checar('os esperados batem com o scipy', lambda: np.allclose(E, _ref.expected_freq))
        _checar('o qui-quadrado e o p batem com o scipy',
                lambda: _perto(qui2, _ref.statistic) and _perto(p, _ref.pvalue, 1e-25))
        _checar('o plano está associado ao cancelamento', lambda: p < 1e-10)
        _checar('gl confere', lambda: gl == _ref.dof)
      `,
    },
    {
      titulo: 'Significativo não é forte',
      enunciado: html`
        <p>
          O p-valor diz se há associação, e não se ela é grande. O <strong>V de Cramér</strong> põe o qui-quadrado numa escala de
          0 a 1:
        </p>
        <div class="formula">V = √(χ² ÷ (n × (k − 1)))</div>
        <p>
          Aqui k é o menor entre o número de linhas e o de colunas. <code>tab_grande</code>, do esqueleto, tem 200 mil clientes em
          três grupos, que cancelam quase igual: 10,0%, 10,4% e 9,8%. Crie:
        </p>
        <ul>
          <li>
            <strong><code>cramer(tabela)</code></strong>: devolve o par (V, p), com o χ² e o p de
            <code>stats.chi2_contingency(tabela)</code>;
          </li>
          <li><strong><code>v_plano</code></strong>: o V de <code>tab</code>, a tabela da etapa anterior;</li>
          <li><strong><code>v_grande</code></strong> e <strong><code>p_grande</code></strong>: os dois de <code>tab_grande</code>.</li>
        </ul>
      `,
      esqueleto: py`
        tab_grande = np.array([[10000, 90000], [6240, 53760], [3920, 36080]])

        def cramer(tabela):
            pass
      `,
      dica: 'Comece com t = np.array(tabela, dtype=float). Os dois primeiros resultados de chi2_contingency são o χ² e o p, e min(t.shape) é o k.',
      codigo: py`
        tab_grande = np.array([[10000, 90000], [6240, 53760], [3920, 36080]])

        def cramer(tabela):
            t = np.array(tabela, dtype=float)
            qui2, p = stats.chi2_contingency(t)[:2]
            return np.sqrt(qui2 / (t.sum() * (min(t.shape) - 1))), p

        v_plano, _ = cramer(tab)
        v_grande, p_grande = cramer(tab_grande)
        print(f'plano x cancelou: V = {v_plano:.3f}')
        print(f'200 mil clientes, taxas de 10,0%, 10,4% e 9,8%: p = {p_grande:.4f}, mas V = {v_grande:.3f}')
      `,
      verificacao: py`
        ${REF}
        _checar('V vai de 0 a 1',
                lambda: _perto(cramer(np.array([[50, 0], [0, 50]]))[0], 1, 0.05)
                and cramer(np.array([[25, 25], [25, 25]]))[0] < 1e-9)
        _checar('o plano tem associação fraca a moderada', lambda: 0.08 < v_plano < 0.2)
        _checar('a tabela grande é significativa, mas desprezível', lambda: p_grande < 0.01 and v_grande < 0.01)
        _checar('v_plano, v_grande e p_grande conferem',
                lambda: np.allclose([v_plano, v_grande, p_grande], [0.124, 0.0074, 0.0042], rtol=0.02))
      `,
    },
    {
      titulo: 'Qual casa puxa o resultado?',
      enunciado: html`
        <p>
          O qui-quadrado disse que há associação, mas não onde. Os <strong>resíduos ajustados</strong> respondem casa por casa:
        </p>
        <div class="formula">r = (O − E) ÷ EP<br />EP = √[E × (1 − linha ÷ n)<br />× (1 − coluna ÷ n)]</div>
        <p>
          Linha e coluna são os totais da linha e da coluna daquela casa. Um resíduo além de ±2 marca uma casa que foge do
          esperado. Para conferir o de um plano, junte os outros numa linha só: a tabela fica 2 × 2, e o qui-quadrado dela, sem
          correção, é o resíduo ao quadrado.
        </p>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>residuos</code></strong>: um DataFrame com os resíduos de <code>tab</code>, com as mesmas linhas e
            colunas dela. <code>O</code> e <code>E</code>, da etapa 1, já existem;
          </li>
          <li>
            <strong><code>mais_cancela</code></strong> e <strong><code>menos_cancela</code></strong>: os nomes dos planos com o
            maior e o menor resíduo na coluna 1, a de quem cancelou.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'O.sum(axis=1, keepdims=True) deixa os totais das linhas em pé, numa coluna, e o numpy combina os dois formatos sozinho. Em residuos[1], idxmax e idxmin devolvem os nomes.',
      codigo: py`
        n_tot = O.sum()
        linhas = O.sum(axis=1, keepdims=True) / n_tot
        colunas = O.sum(axis=0, keepdims=True) / n_tot
        residuos = pd.DataFrame((O - E) / np.sqrt(E * (1 - linhas) * (1 - colunas)),
                                index=tab.index, columns=tab.columns)
        mais_cancela = residuos[1].idxmax()
        menos_cancela = residuos[1].idxmin()
        print(residuos.round(2))
        print(f'cancela mais que o esperado: {mais_cancela}; menos: {menos_cancela}')
      `,
      verificacao: py`
        ${REF}
        from scipy.stats import chi2_contingency as _chi2_contingency
        _df = _gerar_clientes()
        _tab = pd.crosstab(_df['plano'], _df['cancelou'])

        def _qui2_contra_os_outros(plano):
            return _chi2_contingency([_tab.loc[plano], _tab.drop(plano).sum()], correction=False)[0]

        _checar('numa tabela 2 por 2, o resíduo ajustado ao quadrado é o qui-quadrado',
                lambda: all(_perto(residuos.loc[plano, 1] ** 2, _qui2_contra_os_outros(plano)) for plano in _tab.index))
        _checar('o básico cancela mais e o premium menos',
                lambda: mais_cancela == 'basico' and menos_cancela == 'premium')
        _checar('os dois passam de 2 em valor absoluto',
                lambda: residuos.loc['basico', 1] > 2 and residuos.loc['premium', 1] < -2)
      `,
    },
    {
      titulo: 'Tabelas pequenas: o exato de Fisher',
      enunciado: html`
        <p>
          A operadora compra peças de dois fornecedores. O A mandou 60, e 2 vieram com defeito. O B mandou 6, e 3 vieram com
          defeito. Com contagens tão pequenas, o qui-quadrado é uma aproximação ruim. O <strong>teste exato de Fisher</strong> não
          aproxima nada: ele conta.
        </p>
        <p>
          No esqueleto, <code>p_qui2_seguro(t, correcao)</code> devolve o p do qui-quadrado, com ou sem a correção de Yates. Se uma
          linha ou uma coluna está vazia, não há o que comparar, e o p é 1. Para <code>tab_peq</code>, crie:
        </p>
        <ul>
          <li>
            <strong><code>p_qui2</code></strong>, <strong><code>p_yates</code></strong> e <strong><code>p_fisher</code></strong>: os
            p-valores do qui-quadrado sem correção, com correção, e de <code>stats.fisher_exact</code>.
          </li>
        </ul>
        <p>
          Depois, veja quantas vezes cada teste acha uma diferença que não existe. Simule 1.000 tabelas em que as peças dos dois
          têm 8% de defeito. Em cada uma, sorteie os defeitos de A com <code>rf.binomial(60, 0.08)</code> e depois os de B com
          <code>rf.binomial(6, 0.08)</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>fp_qui2</code></strong> e <strong><code>fp_fisher</code></strong>: a fração das tabelas com p &lt; 0,05 no
            qui-quadrado sem correção e no de Fisher.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          tab_peq = [[2, 58], [3, 3]]
          rf = np.random.RandomState(5)

          def p_qui2_seguro(t, correcao=False):
              t = np.array(t, dtype=float)
              if (t.sum(axis=0) == 0).any() or (t.sum(axis=1) == 0).any():
                  return 1.0
              return stats.chi2_contingency(t, correction=correcao)[1]
        `,
        py`
          p_qui2 = p_qui2_seguro(tab_peq)
          p_yates = p_qui2_seguro(tab_peq, correcao=True)
          p_fisher = stats.fisher_exact(tab_peq)[1]
          print(f'p: qui-quadrado {p_qui2:.5f}; com Yates {p_yates:.4f}; Fisher {p_fisher:.4f}')

          enganos_qui2 = enganos_fisher = 0
          for _ in range(1000):
              a, c = rf.binomial(60, 0.08), rf.binomial(6, 0.08)
              t = [[a, 60 - a], [c, 6 - c]]
              enganos_qui2 += p_qui2_seguro(t) < 0.05
              enganos_fisher += stats.fisher_exact(t)[1] < 0.05

          fp_qui2, fp_fisher = enganos_qui2 / 1000, enganos_fisher / 1000
          print(f'falsos positivos sob H0: qui-quadrado {fp_qui2:.1%}; Fisher {fp_fisher:.1%}')
        `,
      ),
      dica: 'stats.fisher_exact(tabela)[1] é o p. Com a e c defeitos, a tabela sorteada é [[a, 60 - a], [c, 6 - c]]: conte em quantas cada p fica abaixo de 0.05.',
      verificacao: py`
        ${REF}
        _checar('nesta tabela, o qui-quadrado sem correção é bem mais otimista que Fisher', lambda: p_qui2 < p_fisher / 5)
        _checar('o p de Fisher bate com o scipy',
                lambda: _perto(p_fisher, stats.fisher_exact([[2, 58], [3, 3]])[1], 1e-12))
        _checar('Fisher é conservador: menos de 4% de falsos positivos',
                lambda: fp_fisher < 0.04 and fp_fisher < fp_qui2)
        _checar('p_qui2 e p_yates conferem',
                lambda: np.allclose([p_qui2, p_yates], [3.81e-05, 0.000934], rtol=0.03))
        _checar('fp_qui2 e fp_fisher conferem',
                lambda: np.allclose([fp_qui2, fp_fisher], [0.06, 0.016], atol=0.007))
      `,
    },
    {
      titulo: 'Aderência: os chamados seguem o esperado?',
      enunciado: html`
        <p>
          O qui-quadrado também compara uma variável só com uma distribuição esperada. É o <strong>teste de aderência</strong>. A
          central recebeu 700 chamados na semana. Eles se espalham por igual entre os dias? E seguem a divisão do ano passado?
        </p>
        <p>
          <code>chamados</code>, do esqueleto, tem a contagem de cada dia, e <code>historico</code>, a fração de cada dia no ano
          passado. Crie:
        </p>
        <ul>
          <li>
            <strong><code>p_uniforme</code></strong>: o p-valor de <code>stats.chisquare</code> contra uma divisão por igual;
          </li>
          <li><strong><code>p_historico</code></strong>: o p-valor contra a divisão do ano passado.</li>
        </ul>
      `,
      ...continuar(
        py`
          chamados = gerar_chamados()
          historico = np.array([1.25, 1.1, 1.0, 1.0, 1.05, 0.8, 0.8]) / 7
          print(chamados)
        `,
        py`
          p_uniforme = stats.chisquare(chamados).pvalue
          p_historico = stats.chisquare(chamados, f_exp=historico * chamados.sum()).pvalue
          print(f'por igual entre os dias? p = {p_uniforme:.3f}; como no ano passado? p = {p_historico:.3f}')
        `,
      ),
      dica: 'Sem outro argumento, chisquare compara com uma divisão por igual. Com f_exp, compara com as contagens que você der: contagens, e não frações.',
      verificacao: py`
        ${REF}
        _checar('não é uniforme', lambda: p_uniforme < 0.05)
        _checar('é compatível com o histórico', lambda: p_historico > 0.2)
        _checar('o esperado do histórico soma 700',
                lambda: any(_perto(np.sum(historico), total) for total in [1, 700]))
        _checar('p_uniforme e p_historico conferem',
                lambda: np.allclose([p_uniforme, p_historico], [0.013, 0.998], rtol=0.03))
      `,
    },
    {
      titulo: 'Antes e depois nos mesmos clientes: McNemar',
      enunciado: html`
        <p>
          O app foi redesenhado. Os mesmos 400 clientes responderam "satisfeito?" antes e depois. As respostas vêm em pares, e só
          quem mudou de ideia diz algo sobre o redesenho. Se ele não fez diferença, metade desses mudou para melhor e metade para
          pior. É o <strong>teste de McNemar</strong>.
        </p>
        <p><code>rd</code> já existe, com as colunas <code>antes</code> e <code>depois</code>: 1 é satisfeito, 0 não. Crie:</p>
        <ul>
          <li><strong><code>b</code></strong>: quantos estavam satisfeitos antes e não depois;</li>
          <li><strong><code>c</code></strong>: quantos não estavam antes e ficaram depois;</li>
          <li>
            <strong><code>p_mcnemar</code></strong>: o p-valor exato, o de <code>b</code> caras em <code>b + c</code> lançamentos de
            uma moeda honesta. Use <code>stats.binomtest</code>;
          </li>
          <li>
            <strong><code>p_errado</code></strong>: o de quem esquece os pares e faz <code>stats.chi2_contingency</code> como se
            fossem 800 clientes. A tabela tem uma linha para antes e outra para depois, cada uma com os satisfeitos e os
            insatisfeitos.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          rd = gerar_redesenho()
        `,
        py`
          b = int(((rd['antes'] == 1) & (rd['depois'] == 0)).sum())
          c = int(((rd['antes'] == 0) & (rd['depois'] == 1)).sum())
          p_mcnemar = stats.binomtest(b, b + c, 0.5).pvalue

          n = len(rd)
          t_errada = np.array([[rd[quando].sum(), n - rd[quando].sum()] for quando in ['antes', 'depois']], dtype=float)
          p_errado = stats.chi2_contingency(t_errada)[1]
          print(f'mudaram de ideia: {b} pioraram e {c} melhoraram; McNemar p = {p_mcnemar:.5f}')
          print(f'como se fossem 800 clientes diferentes: p = {p_errado:.3f}')
        `,
      ),
      dica: "b é int(((rd['antes'] == 1) & (rd['depois'] == 0)).sum()). A primeira linha da tabela errada é [rd['antes'].sum(), 400 - rd['antes'].sum()].",
      verificacao: py`
        ${REF}
        _rd = _gerar_redesenho()
        _checar('b e c contam só quem mudou',
                lambda: b == (_rd['antes'] > _rd['depois']).sum() and c == (_rd['antes'] < _rd['depois']).sum())
        _checar('o McNemar acha a melhora com folga', lambda: p_mcnemar < 0.001)
        _checar('ignorar o pareamento perde muito poder', lambda: p_errado > 20 * p_mcnemar)
        _checar('p_mcnemar confere', lambda: np.isclose(p_mcnemar, 0.000346, rtol=0.03))
        # Com a correção de Yates, que o scipy faz sozinho, ou sem ela.
        _checar('p_errado confere', lambda: np.isclose(p_errado, [0.0473, 0.0388], rtol=0.03).any())
      `,
    },
    {
      titulo: 'Oito variáveis, um teste para cada',
      enunciado: html`
        <p>
          A operadora quer um modelo que preveja o cancelamento, e há oito variáveis de categoria para escolher. Teste cada uma
          contra <code>cancelou</code>. Com oito testes, algum pode dar p &lt; 0,05 por acaso. Segure as descobertas falsas com
          <strong>Benjamini-Hochberg</strong>, da lição de
          <a href="#/estatistica/testes-hipotese-ab">Testes de hipótese e testes A/B</a>: com m p-valores em ordem, ache o maior
          k em que o k-ésimo é no máximo q × k ÷ m e aprove os k menores.
        </p>
        <p><code>colunas</code>, do esqueleto, tem os nomes das oito. Crie:</p>
        <ul>
          <li>
            <strong><code>bh(pvals, q=0.05)</code></strong>: recebe um dicionário de nome para p-valor e devolve o conjunto
            (<code>set</code>) dos nomes aprovados;
          </li>
          <li>
            <strong><code>pvals</code></strong> e <strong><code>vs</code></strong>: dicionários que levam cada coluna ao p e ao V do
            cruzamento dela com <code>cancelou</code>. Quem os calcula é <code>cramer</code>, da etapa 2;
          </li>
          <li><strong><code>escolhidas</code></strong>: as colunas que <code>bh</code> aprova.</li>
        </ul>
      `,
      esqueleto: py`
        colunas = [c for c in df.columns if c != 'cancelou']

        def bh(pvals, q=0.05):
            pass
      `,
      dica: 'sorted(pvals, key=pvals.get) dá os nomes do menor p ao maior. Percorra-os com enumerate a partir de 1 e guarde o último i que passa. Um reprovado no meio não encerra a busca.',
      codigo: py`
        colunas = [c for c in df.columns if c != 'cancelou']

        def bh(pvals, q=0.05):
            ordem = sorted(pvals, key=pvals.get)
            k = max((i for i, nome in enumerate(ordem, start=1) if pvals[nome] <= q * i / len(ordem)), default=0)
            return set(ordem[:k])

        pvals, vs = {}, {}
        for coluna in colunas:
            vs[coluna], pvals[coluna] = cramer(pd.crosstab(df[coluna], df['cancelou']))

        escolhidas = bh(pvals)
        for coluna in sorted(pvals, key=pvals.get):
            fica = ' <- fica' if coluna in escolhidas else ''
            print(f'{coluna:>10}: p = {pvals[coluna]:.1e}, V = {vs[coluna]:.3f}{fica}')
      `,
      verificacao: py`
        ${REF}
        _checar('bh de um caso pequeno', lambda: set(bh({'d': 0.5, 'b': 0.02, 'c': 0.04, 'a': 0.001})) == {'a', 'b'})
        _checar('ficam as três que importam', lambda: set(escolhidas) == {'plano', 'canal', 'pagamento'})
        _checar('um p por coluna', lambda: set(dict(pvals)) == set(_gerar_clientes().columns) - {'cancelou'})
        _checar('bh aprova até o maior k, mesmo que um menor não passe sozinho',
                lambda: set(bh({'a': 0.03, 'b': 0.04})) == {'a', 'b'})
        _checar('sem nenhum p pequeno, bh não aprova nada', lambda: len(bh({'a': 0.5, 'b': 0.9})) == 0)
        _checar('com q = 0,1, bh aprova mais um nome do caso pequeno',
                lambda: set(bh({'d': 0.5, 'b': 0.02, 'c': 0.04, 'a': 0.001}, 0.1)) == {'a', 'b', 'c'})
        _checar('vs confere', lambda: np.isclose(vs['plano'], 0.1236, atol=0.005))
      `,
    },
    {
      titulo: 'Permutação para uma tabela esparsa',
      enunciado: html`
        <p>
          A operadora ligou para 45 clientes que cancelaram e perguntou o motivo. Ele depende do canal da venda? A tabela é 4 × 3, e
          muitas casas têm 0, 1 ou 2 clientes. A aproximação do qui-quadrado é duvidosa, e o Fisher da etapa 4 é para tabelas
          2 × 2.
        </p>
        <p>
          O <strong>teste de permutação</strong> serve a qualquer tabela. Embaralhe os motivos entre os clientes, refaça o
          qui-quadrado e repita. O p-valor é a fração das vezes em que o acaso chegou ao valor observado. Crie:
        </p>
        <ul>
          <li>
            <strong><code>estat(canal, motivo)</code></strong>: recebe dois arrays e devolve o qui-quadrado da tabela deles, sem
            correção. Ela vai rodar 2.000 vezes: um <code>pd.crosstab</code> lá dentro é lento;
          </li>
          <li><strong><code>obs</code></strong>: o da pesquisa, <code>pesq</code>, que está no esqueleto;</li>
          <li>
            <strong><code>p_assint</code></strong>: o p da aproximação, com <code>stats.chi2.sf</code> e (linhas − 1) × (colunas − 1)
            graus de liberdade;
          </li>
          <li>
            <strong><code>perm</code></strong>: um array com o <code>estat</code> de 2.000 embaralhamentos. Use
            <code>rp.permutation</code> nos motivos e deixe os canais no lugar;
          </li>
          <li><strong><code>p_perm</code></strong>: a fração de <code>perm</code> que é pelo menos <code>obs</code>.</li>
        </ul>
      `,
      ...continuar(
        py`
          rp, _g = np.random.RandomState(8), np.random.RandomState(9)
          ${SORTEIO_DA_PESQUISA}
          pesq = pd.DataFrame({'canal': _canal, 'motivo': np.where(_achou_caro, 'preco', _outro)})
          print(pd.crosstab(pesq['canal'], pesq['motivo']))
        `,
        py`
          def estat(canal, motivo):
              canais, i = np.unique(canal, return_inverse=True)
              motivos, j = np.unique(motivo, return_inverse=True)
              casas = np.bincount(i * len(motivos) + j, minlength=len(canais) * len(motivos))
              O = casas.reshape(len(canais), len(motivos)).astype(float)
              E = np.outer(O.sum(axis=1), O.sum(axis=0)) / O.sum()
              return ((O - E) ** 2 / E).sum()

          canal, motivo = pesq['canal'].to_numpy(), pesq['motivo'].to_numpy()
          obs = estat(canal, motivo)
          t = pd.crosstab(canal, motivo)
          p_assint = stats.chi2.sf(obs, (t.shape[0] - 1) * (t.shape[1] - 1))

          perm = np.array([estat(canal, rp.permutation(motivo)) for _ in range(2000)])
          p_perm = np.mean(perm >= obs)
          print(f'qui-quadrado {obs:.2f}: p pela aproximação {p_assint:.3f}; por permutação {p_perm:.3f}')
        `,
      ),
      dica: 'Um pd.crosstab repetido 2.000 vezes é lento. Com return_inverse=True, np.unique troca cada nome por um número. Se i e j são os números do canal e do motivo, np.bincount(i * 3 + j, minlength=12) conta as 12 casas.',
      verificacao: py`
        ${REF}
        _g = np.random.RandomState(9)
        ${SORTEIO_DA_PESQUISA}
        _tabela = pd.crosstab(_canal, np.where(_achou_caro, 'preco', _outro))
        _qui2 = stats.chi2_contingency(_tabela, correction=False)[0]
        # Cada um escreve estat para as colunas que preparou (nomes, números, matrizes): obs e perm dizem se ela acerta.
        _checar('obs, o estat da pesquisa, bate com o scipy sem correção',
                lambda: callable(estat) and _perto(obs, _qui2, 1e-9))
        _checar('são 2.000 permutações', lambda: len(perm) == 2000)
        _checar('p_perm é a fração das permutações que chegaram ao observado',
                lambda: _perto(p_perm, np.mean(np.asarray(perm) >= obs)) and 0 < p_perm < 1)
        _checar('p_assint confere', lambda: np.isclose(p_assint, 0.0293, rtol=0.02))
        _checar('perm confere', lambda: np.isclose(np.mean(perm), 6.03, rtol=0.08))
      `,
    },
  ],
});
