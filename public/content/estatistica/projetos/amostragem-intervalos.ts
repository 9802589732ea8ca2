/*
 * Builds an eight-stage exercise on sampling error, in which Python held in strings draws samples
 * from simulated populations whose true values can be computed. SETUP defines the generators, the
 * stages call them and measure how often an interval holds the truth, and each verificacao string
 * compares the learner's variables with expected results. The generators use fixed seeds, so those
 * results are literal numbers with tolerances. The figures in medidas repeat many of them, such as
 * 3.29 and 2.88 for the two standard deviations, so a change to a seed, a population size or a
 * formula has to be carried into both places.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Uma rede de lojas em que a verdade é conhecida: dá para sortear milhares de amostras e contar os acertos. */
const SETUP = py`
  import numpy as np
  import pandas as pd
  from scipy import stats


  def gerar_clientes(semente=0, N=50000):
      r = np.random.RandomState(semente)
      regiao = r.choice(['norte', 'sudeste', 'sul'], N, p=[0.2, 0.5, 0.3])
      nivel = pd.Series(regiao).map({'norte': 3.4, 'sudeste': 4.4, 'sul': 3.9}).to_numpy()
      gasto = np.exp(nivel + r.normal(0, 0.6, N)).round(2)
      return pd.DataFrame({'cliente': np.arange(N), 'regiao': regiao, 'gasto': gasto})


  def gerar_lojas(semente=1, lojas=400, por_loja=25):
      r = np.random.RandomState(semente)
      efeito = np.repeat(r.normal(0, 0.6, lojas), por_loja)
      nota = (7 + efeito + r.normal(0, 1.5, lojas * por_loja)).round(2)
      return pd.DataFrame({'loja': np.repeat(np.arange(lojas), por_loja), 'nota': nota})


  def gerar_pesquisa(semente=2, N=500000):
      r = np.random.RandomState(semente)
      nota = r.normal(7.2, 1.8, N).clip(0, 10)
      # Quanto menor a nota, maior a chance de responder ao e-mail.
      chance = 1 / (1 + np.exp(3.0 + 0.45 * (nota - 7.2)))
      return pd.DataFrame({'nota': nota.round(1), 'respondeu': r.uniform(size=N) < chance})
`;

/** O que as etapas medem e o artigo cita. As coberturas são frações das amostras em que o intervalo acertou. */
export const medidas = {
  amostra: { media: 77.07, ep: 2.65, ic: [71.86, 82.28], verdade: 73.55 },
  coberturaDaT: { com5: 0.89, com400: 0.947 },
  proporcaoRara: { wald: 0.867, wilson: 0.951 },
  coberturaDoBootstrap: 0.97,
  /** O desvio da estimativa, em reais, com 300 clientes, e a variância da estratificada sobre a da simples. */
  desvio: { simples: 3.29, estratificada: 2.88, razaoDasVariancias: 0.77 },
  lojas: { ingenua: 0.7085, certa: 0.959, clientesQueValem: 254 },
  pesquisa: { respostas: 30949, media: 5.91, verdade: 7.15, erro: 1.24, erroDos500: 0.06 },
  modelo: { acertos: 380, ic: [0.721, 0.795], comNovos: 0.749, testePara1Ponto: 7008 },
} as const;

/**
 * Stage order matters, because later code reads earlier names: clientes and mu from stage 1 feed
 * cobertura, gastos from stage 2 feeds the bootstrap and the stratified sample, and wilson from
 * stage 3 gives the model's interval in stage 8. Draw order matters too: rc serves sizes 5, 40 and
 * 400 in turn, and re makes all 1,000 simple samples before the stratified ones, so reordering
 * shifts the measured values. Worked case for stage 8: 380 of 500 gives 0.76, and 1.96² × 0.76 ×
 * 0.24 ÷ 0.01² is about 7007.1, which np.ceil raises to 7008.
 */
export default montarProjeto({
  prefixo: 'pai',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Uma amostra e o seu intervalo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma rede de lojas quer saber quanto os clientes gastam por mês e se estão
          satisfeitos. Entrevistar todos é caro demais, e ela vai usar amostras. Os 50.000 clientes são simulados, e
          por isso aqui a resposta certa é conhecida. Em oito etapas, você vai ver quando cada método acerta e quando
          ele engana.
        </p>
        <p>
          <strong>Esta etapa:</strong> estime o gasto médio com 400 clientes. Tire a amostra com
          <code>clientes.sample(400, random_state=1)</code> e crie:
        </p>
        <ul>
          <li><strong><code>x</code></strong>: a coluna <code>gasto</code> da amostra;</li>
          <li><strong><code>media</code></strong>: a média de <code>x</code>;</li>
          <li>
            <strong><code>ep</code></strong>: o erro padrão, que é o desvio amostral (com n − 1) dividido por √n;
          </li>
          <li>
            <strong><code>ic</code></strong>: a tupla com os dois limites do intervalo de 95%, média ± q × erro padrão.
            O q é o quantil 0,975 da t de Student com 399 graus de liberdade;
          </li>
          <li><strong><code>mu</code></strong>: o gasto médio dos 50.000 clientes, que a rede não conhece.</li>
        </ul>
        <p>O intervalo contém <code>mu</code>?</p>
      `,
      ...continuar(
        py`
          clientes = gerar_clientes()
        `,
        py`
          x = clientes.sample(400, random_state=1)['gasto']
          n = len(x)
          media = x.mean()
          ep = x.std() / np.sqrt(n)
          q = stats.t.ppf(0.975, n - 1)
          ic = (media - q * ep, media + q * ep)
          mu = clientes['gasto'].mean()
          print(f'amostra de {n}: média R$ {media:.2f}, erro padrão R$ {ep:.2f}')
          print(f'IC de 95%: R$ {ic[0]:.2f} a R$ {ic[1]:.2f}; a média verdadeira é R$ {mu:.2f}')
        `,
      ),
      dica: 'O .std() de uma coluna do pandas já divide por n − 1. O quantil é stats.t.ppf(0.975, 399).',
      verificacao: py`
        ${REF}
        from scipy import stats as _stats
        _clientes = gerar_clientes()
        _xs = _clientes.sample(400, random_state=1)['gasto']
        _checar('o erro padrão usa o desvio amostral', lambda: _perto(ep, _xs.std(ddof=1) / 20, 0.002))
        _checar('o intervalo usa a t com 399 graus de liberdade',
                lambda: _perto(ic[1] - ic[0], 2 * _stats.t.ppf(0.975, 399) * ep, 0.02))
        _checar('mu é a média da população', lambda: _perto(mu, _clientes['gasto'].mean(), 0.02))
        _checar('media e ic conferem', lambda: np.allclose([media, ic[0]], [77.07, 71.86], rtol=0.001))
      `,
    },
    {
      titulo: 'Quantas vezes o intervalo acerta?',
      enunciado: html`
        <p>
          Um intervalo sozinho contém a média verdadeira ou não contém. Os 95% são do método: se você sorteasse muitas
          amostras e calculasse o intervalo de cada uma, 95% deles deveriam acertar. Essa fração é a
          <strong>cobertura</strong>, e aqui dá para medi-la.
        </p>
        <p>
          O gasto tem uma cauda longa: uns poucos clientes gastam muito. A t de Student supõe dados normais. Quanto isso
          atrapalha? Crie:
        </p>
        <ul>
          <li>
            <strong><code>cobertura(n, S=3000)</code></strong>: sorteia S amostras de n valores de <code>gastos</code>,
            com reposição, e devolve a fração delas em que |média − <code>mu</code>| ≤ q × s ÷ √n. O s é o desvio
            amostral de cada amostra, e o q, o quantil 0,975 da t com n − 1 graus de liberdade;
          </li>
          <li>
            <strong><code>cob</code></strong>: um dicionário que leva n = 5, 40 e 400, nesta ordem, à cobertura.
          </li>
        </ul>
        <p>
          Sorteie as posições de uma vez, com <code>rc.randint(0, len(gastos), (S, n))</code>: uma linha por amostra.
        </p>
      `,
      esqueleto: py`
        rc = np.random.RandomState(5)
        gastos = clientes['gasto'].to_numpy()

        def cobertura(n, S=3000):
            pass
      `,
      dica: 'gastos[posicoes] é uma matriz S × n. Com axis=1, .mean e .std(ddof=1) dão um valor por amostra.',
      codigo: py`
        rc = np.random.RandomState(5)
        gastos = clientes['gasto'].to_numpy()

        def cobertura(n, S=3000):
            amostras = gastos[rc.randint(0, len(gastos), (S, n))]
            medias = amostras.mean(axis=1)
            erros_padrao = amostras.std(axis=1, ddof=1) / np.sqrt(n)
            return np.mean(np.abs(medias - mu) <= stats.t.ppf(0.975, n - 1) * erros_padrao)

        cob = {tamanho: cobertura(tamanho) for tamanho in [5, 40, 400]}
        for tamanho, fracao in cob.items():
            print(f'n = {tamanho:>3}: o intervalo de 95% acertou {fracao:.1%} das vezes')
      `,
      verificacao: py`
        ${REF}
        _checar('com 400, perto de 95%', lambda: 0.93 < cob[400] < 0.97)
        # A cobertura de verdade é 89%; quem já sorteou antes pode medir pouco mais de 90%.
        _checar('com 5 e gasto assimétrico, abaixo de 90%', lambda: cob[5] < 0.91)
        _checar('a cobertura melhora com n', lambda: cob[5] < cob[40] < cob[400])
        # Com 2 valores, o quantil da t com n − 1 graus é o triplo do que tem n.
        _checar('cob confere: s é o desvio amostral, e a t tem n − 1 graus de liberdade',
                lambda: np.allclose([cob[5], cob[40], cob[400]], [0.89, 0.925, 0.947], atol=0.02)
                and cobertura(2) > 0.88)
        _checar('com S = 2, a cobertura é 0%, 50% ou 100%', lambda: cobertura(5, 2) in [0, 0.5, 1])

        def _usa_o_global():
            antes = np.random.get_state()[2]
            cobertura(5, 2)
            return np.random.get_state()[2] != antes

        _checar('cobertura não sorteia com o gerador global do numpy', lambda: not _usa_o_global())
      `,
    },
    {
      titulo: 'Proporções raras: Wald e Wilson',
      enunciado: html`
        <p>
          Agora, uma proporção: 2% dos clientes pedem reembolso. O intervalo mais conhecido é o de
          <strong>Wald</strong>, p̂ ± 1,96 × √(p̂(1&nbsp;−&nbsp;p̂)&nbsp;÷&nbsp;n). Com uma amostra de 100 clientes, ele falha:
          se ninguém pediu reembolso, p̂ é 0, e o intervalo tem largura zero. O de <strong>Wilson</strong> corrige isso:
        </p>
        <div class="formula">
          centro = (<var>p̂</var> + z²/2n) ÷ (1 + z²/n)<br />
          raiz = √(<var>p̂</var>(1 − <var>p̂</var>)/n + z²/4n²)<br />
          metade = z × raiz ÷ (1 + z²/n)
        </div>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>wilson(k, n, z=1.96)</code></strong>: devolve centro − metade e centro + metade para k casos em
            n. Use <code>np.sqrt</code>, para k poder ser um array;
          </li>
          <li>
            <strong><code>k</code></strong>: os reembolsos em 20.000 amostras de 100 clientes,
            <code>rp.binomial(100, 0.02, 20000)</code>;
          </li>
          <li>
            <strong><code>cob_wald</code></strong> e <strong><code>cob_wilson</code></strong>: a fração das 20.000
            amostras em que cada intervalo contém 0,02, limites incluídos.
          </li>
        </ul>
      `,
      esqueleto: py`
        rp = np.random.RandomState(6)

        def wilson(k, n, z=1.96):
            pass
      `,
      dica: 'Com k num array, wilson devolve dois arrays, lo e hi. A cobertura é a média de (lo <= 0.02) & (0.02 <= hi).',
      codigo: py`
        rp = np.random.RandomState(6)

        def wilson(k, n, z=1.96):
            p = k / n
            centro = (p + z ** 2 / (2 * n)) / (1 + z ** 2 / n)
            metade = z * np.sqrt(p * (1 - p) / n + z ** 2 / (4 * n ** 2)) / (1 + z ** 2 / n)
            return centro - metade, centro + metade

        k = rp.binomial(100, 0.02, 20000)
        ph = k / 100
        ep_w = np.sqrt(ph * (1 - ph) / 100)
        cob_wald = np.mean((ph - 1.96 * ep_w <= 0.02) & (0.02 <= ph + 1.96 * ep_w))
        lo, hi = wilson(k, 100)
        cob_wilson = np.mean((lo <= 0.02) & (0.02 <= hi))
        print(f'cobertura com p = 2% e n = 100: Wald {cob_wald:.1%}; Wilson {cob_wilson:.1%}')
        print('com 0 reembolsos na amostra, Wald dá [0; 0] e Wilson dá',
              [round(float(limite), 4) for limite in wilson(0, 100)])
      `,
      verificacao: py`
        ${REF}
        _checar('Wilson de 5 em 50',
                lambda: _perto(wilson(5, 50)[0], 0.04347, 1e-4) and _perto(wilson(5, 50)[1], 0.21360, 1e-4))
        _checar('Wald fica abaixo de 90%', lambda: cob_wald < 0.9)
        _checar('Wilson fica perto de 95%', lambda: 0.93 < cob_wilson < 0.97)
        _checar('cob_wald e cob_wilson conferem',
                lambda: np.allclose([cob_wald, cob_wilson], [0.867, 0.9507], atol=0.01))
      `,
    },
    {
      titulo: 'Bootstrap para a mediana',
      enunciado: html`
        <p>
          O gasto mediano interessa mais que a média: metade dos clientes gasta menos que ele. Só que não há uma fórmula
          simples para o erro padrão de uma mediana. O <strong>bootstrap</strong> dispensa a fórmula: ele sorteia
          reamostras da própria amostra e olha quanto a mediana muda entre elas. Crie:
        </p>
        <ul>
          <li>
            <strong><code>bootstrap_ic(x, B=2000, semente=0)</code></strong>: sorteia do array <code>x</code> B reamostras
            do mesmo tamanho, com reposição, e devolve a tupla com os percentis 2,5 e 97,5 das medianas delas. O sorteio
            usa um gerador próprio, <code>np.random.RandomState(semente)</code>, criado dentro da função. Sorteie as B
            reamostras de uma vez, numa matriz: com um laço, um celular pode passar do limite de tempo;
          </li>
          <li><strong><code>mediana_pop</code></strong>: a mediana de <code>gastos</code>;</li>
          <li>
            <strong><code>cob_boot</code></strong>: a cobertura em 200 amostras. Para s de 0 a 199, sorteie 60 valores de
            <code>gastos</code> com <code>rb.randint</code> e calcule o intervalo com <code>semente=s</code>. Em que
            fração das vezes ele contém <code>mediana_pop</code>?
          </li>
        </ul>
      `,
      esqueleto: py`
        rb = np.random.RandomState(7)

        def bootstrap_ic(x, B=2000, semente=0):
            pass
      `,
      dica: 'É a matriz da etapa 2, agora tirada da amostra: x[r.randint(0, len(x), (B, len(x)))]. Depois, np.median e np.percentile.',
      codigo: py`
        rb = np.random.RandomState(7)

        def bootstrap_ic(x, B=2000, semente=0):
            r = np.random.RandomState(semente)
            reamostras = x[r.randint(0, len(x), (B, len(x)))]
            return tuple(np.percentile(np.median(reamostras, axis=1), [2.5, 97.5]))

        mediana_pop = np.median(gastos)
        acertos = 0
        for s in range(200):
            lo, hi = bootstrap_ic(gastos[rb.randint(0, len(gastos), 60)], semente=s)
            acertos += lo <= mediana_pop <= hi
        cob_boot = acertos / 200
        print(f'mediana verdadeira R$ {mediana_pop:.2f}; o bootstrap com n = 60 acertou {cob_boot:.0%} das vezes')
      `,
      verificacao: py`
        ${REF}
        _sete = np.array([1, 5, 2, 8, 3, 9, 4])
        _checar('o intervalo é crescente e fica dentro da amostra',
                lambda: 1 <= bootstrap_ic(_sete)[0] < bootstrap_ic(_sete)[1] <= 9)
        _checar('a mesma semente dá o mesmo intervalo',
                lambda: np.array_equal(bootstrap_ic(gastos[:50], semente=3), bootstrap_ic(gastos[:50], semente=3)))
        _checar('a cobertura passa de 88%', lambda: cob_boot > 0.88)
        _checar('bootstrap_ic confere: de 1 a 400, a mediana fica entre uns 181 e 220',
                lambda: np.allclose(bootstrap_ic(np.arange(1, 401)), [181, 220], atol=4)
                and np.ptp(bootstrap_ic(np.arange(1, 401))) > 35.7 and cob_boot < 0.995)
      `,
    },
    {
      titulo: 'Amostra estratificada',
      enunciado: html`
        <p>
          No sudeste se gasta mais que no norte. Uma amostra simples pode, por azar, trazer gente demais de uma região, e
          a média vai junto. Na amostra <strong>estratificada</strong>, cada região entra com a sua parte exata, e a
          estimativa é Σ W × média da região, em que W é a fração dos clientes que mora nela.
        </p>
        <p>
          O esqueleto já traz os pesos em <code>W</code> e, em <code>indices</code>, as posições dos clientes de cada
          região. Repita cada pesquisa 1.000 vezes, com 300 clientes, e guarde as estimativas em duas listas:
        </p>
        <ul>
          <li>
            <strong><code>simples</code></strong>: a média dos gastos nas posições
            <code>re.choice(N, 300, replace=False)</code>. Faça primeiro as 1.000 simples;
          </li>
          <li>
            <strong><code>estrat</code></strong>: a estimativa estratificada. De cada região, sorteie do mesmo jeito
            <code>round(300 * W[regiao])</code> das posições dela.
          </li>
        </ul>
        <p>Depois, compare as duas:</p>
        <ul>
          <li>
            <strong><code>dp_simples</code></strong> e <strong><code>dp_estrat</code></strong>: o desvio
            (<code>np.std</code>) de cada lista;
          </li>
          <li><strong><code>razao_var</code></strong>: (dp_estrat ÷ dp_simples)², a razão das variâncias.</li>
        </ul>
      `,
      ...continuar(
        py`
          re = np.random.RandomState(8)
          N = len(clientes)
          indices = {regiao: np.flatnonzero(clientes['regiao'] == regiao) for regiao in ['norte', 'sudeste', 'sul']}
          W = {regiao: len(posicoes) / N for regiao, posicoes in indices.items()}
        `,
        py`
          simples = [gastos[re.choice(N, 300, replace=False)].mean() for _ in range(1000)]

          estrat = []
          for _ in range(1000):
              estimativa = 0
              for regiao, posicoes in indices.items():
                  sorteados = re.choice(posicoes, round(300 * W[regiao]), replace=False)
                  estimativa += W[regiao] * gastos[sorteados].mean()
              estrat.append(estimativa)

          dp_simples = np.std(simples)
          dp_estrat = np.std(estrat)
          razao_var = (dp_estrat / dp_simples) ** 2
          print(f'desvio da estimativa: simples R$ {dp_simples:.2f}; estratificada R$ {dp_estrat:.2f}; '
                f'variância {razao_var:.0%} da simples')
        `,
      ),
      dica: 'Na estratificada, comece cada repetição com estimativa = 0 e some W[regiao] × média para cada região de indices.',
      verificacao: py`
        ${REF}
        _mu = gerar_clientes()['gasto'].mean()
        _checar('os pesos somam 1', lambda: _perto(sum(W.values()), 1, 1e-12))
        _checar('as duas acertam em média',
                lambda: _perto(np.mean(estrat), _mu, 1) and _perto(np.mean(simples), _mu, 1))
        _checar('a estratificada tem variância menor', lambda: razao_var < 0.9)
        _checar('dp_simples e dp_estrat conferem',
                lambda: np.allclose([dp_simples, dp_estrat], [3.29, 2.88], rtol=0.08))
        _checar('razao_var confere', lambda: _perto(razao_var, (dp_estrat / dp_simples) ** 2, 0.01))
      `,
    },
    {
      titulo: 'Sortear lojas, não clientes',
      enunciado: html`
        <p>
          Para medir a satisfação, a rede quer entrevistar 1.000 clientes. Visitá-los um a um, espalhados por 400 lojas, é
          caro. Mais barato é sortear 40 lojas e entrevistar os 25 clientes de cada uma. Só que os clientes de uma loja se
          parecem: se o atendimento é ruim, é ruim para todos. Mil entrevistas assim valem mil?
        </p>
        <p>
          O esqueleto põe as notas em <code>M</code>, uma linha por loja, e a média verdadeira em <code>mu_nota</code>.
          Repita 2.000 vezes: sorteie 40 lojas com <code>rl.choice(400, 40, replace=False)</code>, calcule a média m das
          1.000 notas e dois erros padrão:
        </p>
        <ul>
          <li><strong>o ingênuo</strong>, que trata os clientes como independentes: desvio das 1.000 notas ÷ √1000;</li>
          <li><strong>o das lojas</strong>: desvio das 40 médias de loja ÷ √40.</li>
        </ul>
        <p>Os dois desvios são amostrais (<code>ddof=1</code>). No fim, crie:</p>
        <ul>
          <li>
            <strong><code>cob_ingenua</code></strong>: a fração das vezes em que |m − <code>mu_nota</code>| ≤ 1,96 × o erro
            ingênuo;
          </li>
          <li>
            <strong><code>cob_lojas</code></strong>: a mesma fração com o erro das lojas e, no lugar de 1,96, o quantil
            0,975 da t com 39 graus de liberdade;
          </li>
          <li>
            <strong><code>efeito_desenho</code></strong>: a média de (erro das lojas ÷ erro ingênuo)². É por quanto se
            dividem as 1.000 entrevistas.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          lojas = gerar_lojas()
          mu_nota = lojas['nota'].mean()
          M = lojas['nota'].to_numpy().reshape(400, 25)
          rl = np.random.RandomState(9)
        `,
        py`
          q = stats.t.ppf(0.975, 39)
          acertos_ingenua = []
          acertos_lojas = []
          razoes = []
          for _ in range(2000):
              notas = M[rl.choice(400, 40, replace=False)]
              erro = abs(notas.mean() - mu_nota)
              ep_ingenuo = notas.std(ddof=1) / np.sqrt(1000)
              ep_lojas = notas.mean(axis=1).std(ddof=1) / np.sqrt(40)
              acertos_ingenua.append(erro <= 1.96 * ep_ingenuo)
              acertos_lojas.append(erro <= q * ep_lojas)
              razoes.append((ep_lojas / ep_ingenuo) ** 2)

          cob_ingenua = np.mean(acertos_ingenua)
          cob_lojas = np.mean(acertos_lojas)
          efeito_desenho = np.mean(razoes)
          print(f'cobertura: ingênua {cob_ingenua:.0%}; pelas lojas {cob_lojas:.0%}')
          print(f'efeito do desenho {efeito_desenho:.1f}: 1.000 clientes valem uns {1000 / efeito_desenho:.0f} '
                'sorteados um a um')
        `,
      ),
      dica: 'M[lojas_sorteadas] é uma matriz 40 × 25. Sem axis, .mean() usa as 1.000 notas; com axis=1, dá a média de cada loja.',
      verificacao: py`
        ${REF}
        _checar('a ingênua cobre menos de 80%', lambda: cob_ingenua < 0.8)
        _checar('pelas lojas, perto de 95%', lambda: 0.92 < cob_lojas < 0.97)
        _checar('o efeito do desenho passa de 3', lambda: efeito_desenho > 3)
        _checar('cob_ingenua e efeito_desenho conferem',
                lambda: np.allclose([cob_ingenua, efeito_desenho], [0.709, 3.94], rtol=0.06))
      `,
    },
    {
      titulo: 'Muitas respostas, resposta errada',
      enunciado: html`
        <p>
          Alguém tem uma ideia melhor: mandar a pesquisa por e-mail a 500.000 clientes. Não custa nada, e cerca de 31 mil
          respondem. O problema é quem responde: o cliente insatisfeito tem mais vontade de falar. A alternativa é sortear
          500 clientes e telefonar para eles.
        </p>
        <p>
          Em <code>pesquisa</code> está a nota que cada cliente daria, e a coluna <code>respondeu</code> diz se ele
          respondeu ao e-mail. Crie:
        </p>
        <ul>
          <li>
            <strong><code>notas</code></strong>: as 500.000 notas, num array; e <strong><code>verdade</code></strong>, a
            média delas;
          </li>
          <li>
            <strong><code>n_resp</code></strong> e <strong><code>media_resp</code></strong>: quantos responderam e a nota
            média deles;
          </li>
          <li><strong><code>erro_resp</code></strong>: |<code>media_resp</code> − <code>verdade</code>|;</li>
          <li>
            <strong><code>erro_aleat</code></strong>: a média de |média da amostra − <code>verdade</code>| em 200 amostras
            de 500 clientes, sorteadas com <code>rv.randint(0, len(notas), 500)</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          pesquisa = gerar_pesquisa()
          rv = np.random.RandomState(10)
        `,
        py`
          notas = pesquisa['nota'].to_numpy()
          verdade = notas.mean()
          n_resp = int(pesquisa['respondeu'].sum())
          media_resp = notas[pesquisa['respondeu']].mean()
          erro_resp = abs(media_resp - verdade)
          erro_aleat = np.mean([abs(notas[rv.randint(0, len(notas), 500)].mean() - verdade)
                                for _ in range(200)])
          print(f'nota verdadeira {verdade:.2f}')
          print(f'{n_resp} respostas por e-mail: média {media_resp:.2f} (erro {erro_resp:.2f})')
          print(f'500 sorteados: erro médio {erro_aleat:.2f}')
        `,
      ),
      dica: "A coluna respondeu é de verdadeiros e falsos: a soma conta quem respondeu, e notas[pesquisa['respondeu']] traz as notas deles.",
      verificacao: py`
        ${REF}
        _checar('responderam mais de 20 mil', lambda: n_resp > 20000)
        _checar('os respondentes subestimam a nota', lambda: media_resp < verdade - 0.5)
        _checar('500 sorteados erram 10 vezes menos', lambda: erro_aleat * 10 < erro_resp)
        _checar('n_resp, media_resp e erro_resp conferem',
                lambda: np.allclose([n_resp, media_resp, erro_resp], [30949, 5.91, 1.241], rtol=0.005))
        _checar('erro_aleat confere', lambda: np.isclose(erro_aleat, 0.0607, rtol=0.18))
      `,
    },
    {
      titulo: 'A acurácia do modelo também tem intervalo',
      enunciado: html`
        <p>
          A rede treinou um modelo que prevê se um cliente volta. A acurácia dele, medida em 500 clientes de teste, também
          é a estimativa de uma amostra. O esqueleto separa ainda 100.000 clientes novos, que fazem o papel do futuro.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>modelo</code></strong>: uma <code>LogisticRegression()</code> treinada com os dados de treino;
          </li>
          <li>
            <strong><code>acertos</code></strong> e <strong><code>acc_teste</code></strong>: quantos dos 500 do teste ele
            acerta, e essa fração;
          </li>
          <li>
            <strong><code>ic_acc</code></strong>: o intervalo da acurácia, com a sua função <code>wilson</code>;
          </li>
          <li><strong><code>acc_real</code></strong>: a acurácia nos 100.000 clientes novos;</li>
          <li>
            <strong><code>n_para_1pp</code></strong>: de que tamanho seria um teste com margem de ±1 ponto? É
            1,96² × a(1 − a) ÷ 0,01², com a = <code>acc_teste</code>, arredondado para cima.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.datasets import make_classification
          from sklearn.linear_model import LogisticRegression

          X_all, y_all = make_classification(n_samples=102500, n_features=8, n_informative=4, flip_y=0.1, random_state=11)
          X_treino, y_treino = X_all[:2000], y_all[:2000]
          X_teste, y_teste = X_all[2000:2500], y_all[2000:2500]
          X_novo, y_novo = X_all[2500:], y_all[2500:]
        `,
        py`
          modelo = LogisticRegression().fit(X_treino, y_treino)
          acertos = int((modelo.predict(X_teste) == y_teste).sum())
          acc_teste = acertos / 500
          ic_acc = wilson(acertos, 500)
          acc_real = modelo.score(X_novo, y_novo)
          n_para_1pp = int(np.ceil(1.96 ** 2 * acc_teste * (1 - acc_teste) / 0.01 ** 2))
          print(f'acurácia no teste {acc_teste:.1%}, IC de 95% [{ic_acc[0]:.1%}; {ic_acc[1]:.1%}]; '
                f'em 100 mil novos: {acc_real:.1%}')
          print(f'para ±1 ponto, o teste precisaria de {n_para_1pp} clientes')
        `,
      ),
      dica: 'modelo.score(X, y) dá a acurácia. np.ceil arredonda para cima, e int tira o ".0".',
      verificacao: py`
        ${REF}
        _checar('o intervalo contém a acurácia de 100 mil clientes', lambda: ic_acc[0] <= acc_real <= ic_acc[1])
        _checar('a largura passa de 5 pontos', lambda: ic_acc[1] - ic_acc[0] > 0.05)
        _checar('n_para_1pp está certo',
                lambda: n_para_1pp == np.ceil(1.96 ** 2 * acc_teste * (1 - acc_teste) / 1e-4) and n_para_1pp > 3000)
        _checar('acc_teste e acc_real conferem',
                lambda: np.allclose([acc_teste, acc_real], [0.76, 0.7486], atol=0.005))
      `,
    },
  ],
});
