/*
 * Builds an eight-step guided lesson that analyses a simulated checkout A/B test the Bayesian way,
 * pairing Portuguese instructions with Python solutions and checks. The shared Python setup
 * supplies the counts and two seeded data generators, and the steps build on it in order: the
 * draws made in the second step feed the expected-loss and practical-equivalence steps, which
 * cannot run without them. The later steps turn to priors, daily peeking, novelty and segments,
 * each with data or seeds of its own. The exported measurements are rounded copies typed by hand,
 * so changing a seed, count or draw order means updating them, the checks and the prose together.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O teste de um checkout novo: o total de conversões, o dia a dia com efeito novidade e os ganhos por segmento. */
const SETUP = py`
  import numpy as np
  import pandas as pd
  from scipy import stats

  # Conversões e visitas de cada versão
  CA, NA = 200, 4000
  CB, NB = 236, 4000


  def gerar_diario(semente=3, dias=28, por_dia=5000):
      r = np.random.RandomState(semente)
      dia = np.arange(dias)
      ganho = 0.003 + 0.015 * np.exp(-dia / 5)
      conv_a = r.binomial(por_dia, 0.05, dias)
      conv_b = r.binomial(por_dia, 0.05 + ganho)
      return pd.DataFrame({'dia': dia, 'visitas': por_dia, 'conv_a': conv_a, 'conv_b': conv_b})


  def gerar_segmentos(semente=5, k=12):
      r = np.random.RandomState(semente)
      reais = r.normal(0.3, 0.2, k)
      estimados = reais + r.normal(0, 0.4, k)
      return pd.DataFrame({
          'segmento': [f'S{i:02d}' for i in range(k)],
          'lift_estimado': estimados.round(3),
          'erro_padrao': 0.4,
      }), reais
`;

/** O que as etapas medem e o artigo cita. As diferenças e as perdas estão em pontos percentuais. */
export const medidas = {
  chanceDeB: 0.961,
  p: 0.076,
  ganhoRelativo: [-0.018, 0.417],
  perda: { a: 0.903, b: 0.008 },
  rope: { pior: 0.015, equivalente: 0.07, vale: 0.915 },
  /** P(B > A) com as prioris Beta(1, 1), Beta(5, 95), Beta(50, 950) e Beta(500, 9500). */
  porPriori: { com200: [0.89, 0.85, 0.71, 0.57], com4000: [0.96, 0.96, 0.95, 0.84] },
  testesAA: { noFim: 0.094, todoDia: 0.41 },
  ganhoPorSemana: [1.34, 0.23, 0.26, 0.19],
  ganhoFinal: 0.22,
  segmentos: { peso: 0.36, erroBruto: 0.39, erroEncolhido: 0.15, negativos: [5, 1] },
} as const;

/**
 * Step order and draw order are part of the contract, because checks compare seeded results with
 * fixed numbers. In the weekly step one generator serves all calls, so weeks 0 to 3 must precede
 * the final estimate; prob_b instead reseeds per call, giving every prior the same luck. The grid
 * step subtracts the largest logarithm because, near a 5% rate, 200·ln(0.05) + 3800·ln(0.95) is
 * about −794, and its exponential underflows to zero. The peeking step needs floats: at 10,000
 * visits, 10,002² × 10,003 is about 10¹², beyond 32 bits. Expected losses differ by exactly the
 * mean of tb − ta, about 36/4002 = 0.0090.
 */
export default montarProjeto({
  prefixo: 'pbp',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A posteriori numa grade',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma loja testou um checkout novo. A versão antiga, A, teve 200 conversões em 4.000
          visitas. A nova, B, teve 236 em 4.000. Vale a pena trocar? Em oito etapas, você responde do jeito bayesiano, e
          descobre onde ele também engana. Os dados são simulados.
        </p>
        <p>
          <strong>Esta etapa:</strong> comece pela taxa de A e faça Bayes na força bruta. O esqueleto traz em
          <code>theta</code> 3.000 taxas possíveis. Com uma priori uniforme, a posteriori de cada uma é proporcional à
          verossimilhança:
        </p>
        <div class="formula">θ<sup>CA</sup> × (1 − θ)<sup>NA − CA</sup></div>
        <p>
          Esse número é tão pequeno que o computador o arredonda para zero. Por isso, calcule o logaritmo dele, subtraia o
          maior dos logaritmos e só então aplique a exponencial. Crie:
        </p>
        <ul>
          <li><strong><code>post</code></strong>: a posteriori de cada taxa da grade, com soma 1;</li>
          <li><strong><code>media_grade</code></strong>: a média da posteriori;</li>
          <li>
            <strong><code>ic_grade</code></strong>: o intervalo de credibilidade de 95%, um par. As pontas são as primeiras
            taxas em que a soma acumulada de <code>post</code> chega a 0,025 e a 0,975.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          theta = np.linspace(0.0001, 0.15, 3000)
        `,
        py`
          logv = CA * np.log(theta) + (NA - CA) * np.log(1 - theta)
          post = np.exp(logv - logv.max())
          post /= post.sum()

          media_grade = (theta * post).sum()
          acum = post.cumsum()
          ic_grade = (theta[np.searchsorted(acum, 0.025)], theta[np.searchsorted(acum, 0.975)])
          print(f'média a posteriori {media_grade:.4f}; '
                f'intervalo de credibilidade {ic_grade[0]:.4f} a {ic_grade[1]:.4f}')

          beta_a = stats.beta(1 + CA, 1 + NA - CA)
          print('pela Beta conjugada:', *[round(float(v), 4) for v in (beta_a.mean(), *beta_a.ppf([0.025, 0.975]))])
        `,
      ),
      dica: 'O logaritmo é CA * np.log(theta) + (NA - CA) * np.log(1 - theta). Para as pontas, np.searchsorted(acum, 0.025) dá a posição na grade.',
      verificacao: py`
        ${REF}
        from scipy.stats import beta as _beta
        _checar('a posteriori soma 1', lambda: _perto(np.sum(post), 1, 1e-9))
        _checar('a média bate com a Beta(201, 3801)', lambda: _perto(media_grade, 201 / 4002, 1e-4))
        _checar('o intervalo bate com a Beta',
                lambda: all(_perto(ponta, _beta.ppf(q, 201, 3801), 2e-4)
                            for ponta, q in zip(ic_grade, [0.025, 0.975], strict=True)))
      `,
    },
    {
      titulo: 'A chance de B ser melhor',
      enunciado: html`
        <p>
          A grade deu o mesmo que a fórmula. Daqui em diante, use a fórmula: com a priori Beta(1, 1), a posteriori de cada
          versão é Beta(1 + conversões, 1 + visitas − conversões).
        </p>
        <p>
          Para comparar as duas, sorteie taxas de cada posteriori e conte. Use o gerador <code>rs</code> do esqueleto, primeiro
          para A e depois para B. Crie:
        </p>
        <ul>
          <li><strong><code>ta</code></strong> e <strong><code>tb</code></strong>: 40.000 taxas de cada versão;</li>
          <li><strong><code>p_b_melhor</code></strong>: a fração dos sorteios em que a taxa de B é maior;</li>
          <li><strong><code>lift</code></strong>: o ganho relativo em cada sorteio, <code>tb / ta - 1</code>;</li>
          <li><strong><code>ic_lift</code></strong>: os percentis 2,5 e 97,5 de <code>lift</code>, um par;</li>
          <li>
            <strong><code>p_freq</code></strong>: para comparar, o p-valor bilateral do teste z. Com p = (CA + CB) ÷ (NA + NB):
          </li>
        </ul>
        <div class="formula">z = (CB ÷ NB − CA ÷ NA)<br />÷ √(p (1 − p)<br />× (1 ÷ NA + 1 ÷ NB))</div>
      `,
      ...continuar(
        py`
          rs = np.random.RandomState(1)
        `,
        py`
          ta = rs.beta(1 + CA, 1 + NA - CA, 40000)
          tb = rs.beta(1 + CB, 1 + NB - CB, 40000)
          p_b_melhor = (tb > ta).mean()
          lift = tb / ta - 1
          ic_lift = tuple(np.percentile(lift, [2.5, 97.5]))

          p = (CA + CB) / (NA + NB)
          z = (CB / NB - CA / NA) / np.sqrt(p * (1 - p) * (1 / NA + 1 / NB))
          p_freq = 2 * stats.norm.sf(abs(z))
          print(f'P(B > A) = {p_b_melhor:.1%}; ganho relativo de {ic_lift[0]:+.1%} a {ic_lift[1]:+.1%}')
          print(f'teste z bilateral: p = {p_freq:.3f}')
        `,
      ),
      dica: 'As taxas de A são rs.beta(1 + CA, 1 + NA - CA, 40000). O p-valor bilateral é 2 * stats.norm.sf(abs(z)).',
      verificacao: py`
        ${REF}
        _checar('40.000 sorteios', lambda: len(ta) == len(tb) == len(lift) == 40000)
        _checar('com priori plana, P(B > A) fica perto de 1 − p unilateral',
                lambda: abs(p_b_melhor - (1 - p_freq / 2)) < 0.01)
        _checar('o intervalo do ganho inclui valores negativos e passa de +30%',
                lambda: min(ic_lift) < 0 < 0.3 < max(ic_lift))
        _checar('ic_lift confere', lambda: np.allclose(list(ic_lift), [-0.01762, 0.4173], atol=0.01))
      `,
    },
    {
      titulo: 'Perda esperada: quanto custa errar',
      enunciado: html`
        <p>
          B tem 96% de chance de ser melhor. E se cair nos outros 4%? Depende de quanto se perde ali. A <strong>perda
          esperada</strong> de escolher B é a média, nos sorteios, de max(taxa de A − taxa de B, 0): zero quando B é mesmo
          melhor, e a diferença quando não é. Crie:
        </p>
        <ul>
          <li>
            <strong><code>perda_a</code></strong> e <strong><code>perda_b</code></strong>: a perda esperada de escolher cada
            versão, em fração (0.01 é um ponto percentual);
          </li>
          <li>
            <strong><code>decisao</code></strong>: <code>'B'</code> se <code>perda_b</code> for menor que 0.0005, que é 0,05
            ponto. Senão, <code>'A'</code> se <code>perda_a</code> for menor que isso. Senão, <code>'continuar'</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'A perda de escolher B é np.maximum(ta - tb, 0).mean(). A de escolher A troca os dois de lugar.',
      codigo: py`
        perda_a = np.maximum(tb - ta, 0).mean()
        perda_b = np.maximum(ta - tb, 0).mean()
        if perda_b < 0.0005:
            decisao = 'B'
        elif perda_a < 0.0005:
            decisao = 'A'
        else:
            decisao = 'continuar'
        print(f'escolher A perde, em média, {100 * perda_a:.3f} ponto; escolher B, {100 * perda_b:.4f} ponto -> {decisao}')
      `,
      verificacao: py`
        ${REF}
        _checar('a diferença das perdas é a diferença das médias',
                lambda: _perto(perda_a - perda_b, 237 / 4002 - 201 / 4002, 1e-4))
        _checar('escolher B arrisca muito pouco', lambda: perda_b < 0.0005 < perda_a)
        _checar('a decisão é B', lambda: decisao == 'B')
        _checar('perda_b confere', lambda: _perto(perda_b, 8.0e-5, 1e-5))
      `,
    },
    {
      titulo: 'A região de equivalência prática',
      enunciado: html`
        <p>
          Trocar o checkout dá trabalho: treinar o suporte, refazer integrações. O negócio decidiu que um ganho de até 0,2
          ponto percentual não paga a troca. A faixa de −0,2 a +0,2 ponto é a <strong>ROPE</strong>, a região de equivalência
          prática. O esqueleto traz em <code>dif</code> a diferença entre as taxas em cada sorteio. Crie as três frações:
        </p>
        <ul>
          <li><strong><code>p_pior</code></strong>: <code>dif</code> abaixo da faixa;</li>
          <li><strong><code>p_equivalente</code></strong>: <code>dif</code> dentro da faixa, limites incluídos;</li>
          <li><strong><code>p_vale</code></strong>: <code>dif</code> acima da faixa.</li>
        </ul>
        <p>Compare <code>p_vale</code> com os 96% da etapa 2.</p>
      `,
      ...continuar(
        py`
          dif = tb - ta
        `,
        py`
          p_pior = (dif < -0.002).mean()
          p_equivalente = (np.abs(dif) <= 0.002).mean()
          p_vale = (dif > 0.002).mean()
          print(f'pior: {p_pior:.1%}; equivalente na prática: {p_equivalente:.1%}; vale a troca: {p_vale:.1%}')
        `,
      ),
      dica: 'Em fração, 0,2 ponto é 0.002. A média de dif > 0.002 é a parte que vale a troca, e as três somam 1.',
      verificacao: py`
        ${REF}
        _checar('as três somam 1', lambda: _perto(p_pior + p_equivalente + p_vale, 1, 1e-12))
        _checar('é mais provável valer a troca que não valer', lambda: p_vale > p_equivalente > p_pior)
        _checar('a chance de valer a troca é menor que P(B > A)', lambda: p_vale < 0.961 - 0.03)
      `,
    },
    {
      titulo: 'Quanto a priori pesa',
      enunciado: html`
        <p>
          Até aqui a priori foi uniforme, como se uma conversão de 80% fosse tão provável quanto uma de 5%. Só que os checkouts
          da loja sempre converteram perto de 5%. Dá para dizer isso com mais ou menos força: Beta(5, 95) vale 100 visitas,
          Beta(50, 950) vale 1.000, e Beta(500, 9500), 10.000.
        </p>
        <p>
          O esqueleto traz as <code>PRIORIS</code> e dois conjuntos de <code>DADOS</code>: um teste pequeno, com 200 visitas por
          versão, e o de verdade. Crie:
        </p>
        <ul>
          <li>
            <strong><code>prob_b(ca, na, cb, nb, a, b)</code></strong>: P(B &gt; A) com a priori Beta(a, b) nas duas versões.
            Comece cada chamada com um <code>np.random.RandomState(0)</code> novo e sorteie 40.000 taxas de A e depois 40.000 de
            B. Assim todas as prioris são comparadas com a mesma sorte;
          </li>
          <li>
            <strong><code>tabela</code></strong>: um dicionário que leva cada <code>(n, a, b)</code> a essa probabilidade, em
            que <code>n</code> é a chave de <code>DADOS</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        PRIORIS = [(1, 1), (5, 95), (50, 950), (500, 9500)]
        DADOS = {200: (10, 200, 16, 200), 4000: (CA, NA, CB, NB)}

        def prob_b(ca, na, cb, nb, a, b):
            pass
      `,
      dica: 'Dentro de prob_b, r = np.random.RandomState(0). As taxas de A são r.beta(a + ca, b + na - ca, 40000), e as de B vêm logo depois.',
      codigo: py`
        PRIORIS = [(1, 1), (5, 95), (50, 950), (500, 9500)]
        DADOS = {200: (10, 200, 16, 200), 4000: (CA, NA, CB, NB)}

        def prob_b(ca, na, cb, nb, a, b):
            r = np.random.RandomState(0)
            taxas_a = r.beta(a + ca, b + na - ca, 40000)
            taxas_b = r.beta(a + cb, b + nb - cb, 40000)
            return (taxas_b > taxas_a).mean()

        tabela = {(n, a, b): prob_b(*dados, a, b) for n, dados in DADOS.items() for a, b in PRIORIS}
        for n in DADOS:
            print(f'n = {n}:', '  '.join(f'Beta({a}, {b}): {tabela[n, a, b]:.0%}' for a, b in PRIORIS))
      `,
      verificacao: py`
        ${REF}
        _com = lambda n: [tabela[n, a, b] for a, b in [(1, 1), (5, 95), (50, 950), (500, 9500)]]
        _checar('quanto mais forte a priori, mais perto de 50%',
                lambda: all(antes > depois for antes, depois in zip(_com(200), _com(200)[1:])))
        _checar('com 200 visitas, a priori muda muito a resposta', lambda: max(_com(200)) - min(_com(200)) > 0.25)
        _checar('com 4.000, as três primeiras prioris quase não mudam nada',
                lambda: max(_com(4000)[:3]) - min(_com(4000)[:3]) < 0.03)
        _checar('tabela confere',
                lambda: np.allclose([tabela[200, 1, 1], tabela[200, 50, 950], tabela[4000, 1, 1]],
                                    [0.8855, 0.7096, 0.9613], atol=0.01))
        _checar('duas chamadas iguais de prob_b dão o mesmo valor',
                lambda: prob_b(10, 200, 16, 200, 1, 1) == prob_b(10, 200, 16, 200, 1, 1))
      `,
    },
    {
      titulo: 'Bayes também sofre quando se espia',
      enunciado: html`
        <p>
          Dizem que um teste bayesiano pode ser olhado a qualquer hora. Confira com 3.000 <strong>testes A/A</strong>: as duas
          versões são iguais, com 5% de conversão, e todo vencedor declarado é falso. Cada teste dura 20 dias, com 500 visitas
          por dia em cada versão. A regra declara um vencedor quando P(B &gt; A) passa de 95% ou cai abaixo de 5%.
        </p>
        <p>
          No esqueleto, <code>A</code> e <code>B</code> têm uma linha por teste e uma coluna por dia, com as conversões
          acumuladas, e <code>N</code> traz as visitas acumuladas. Sortear taxas para cada casa demoraria demais. Aproxime cada
          posteriori Beta(a, b) por uma normal de mesma média m e mesma variância v:
        </p>
        <div class="formula">
          m = a ÷ (a + b)<br />v = ab<br />÷ ((a + b)² (a + b + 1))<br />P(B &gt; A) ≈<br />Φ((m_B − m_A) ÷ √(v_A + v_B))
        </div>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>prob_b_aprox(ca, cb, n)</code></strong>: essa conta para matrizes inteiras, com a priori Beta(1, 1). Converta
            <code>a</code> e <code>b</code> com <code>.astype(float)</code>: aqui os inteiros do numpy têm 32 bits, e o
            denominador de v estoura;
          </li>
          <li><strong><code>P</code></strong>: a probabilidade em cada teste e dia;</li>
          <li><strong><code>declara</code></strong>: <code>True</code> onde a regra declararia um vencedor;</li>
          <li><strong><code>fp_fim</code></strong>: a fração dos testes com vencedor no último dia;</li>
          <li><strong><code>fp_espiando</code></strong>: a fração com vencedor em pelo menos um dia.</li>
        </ul>
      `,
      esqueleto: py`
        ra = np.random.RandomState(5)
        S, D, POR_DIA = 3000, 20, 500
        N = POR_DIA * np.arange(1, D + 1)
        A = ra.binomial(POR_DIA, 0.05, (S, D)).cumsum(axis=1)
        B = ra.binomial(POR_DIA, 0.05, (S, D)).cumsum(axis=1)

        def prob_b_aprox(ca, cb, n):
            pass
      `,
      dica: 'Escreva a = 1.0 + c e b = 1.0 + n - c, com o ponto: no navegador, os inteiros do numpy têm 32 bits, e os produtos não caberiam neles. Para "em pelo menos um dia", use declara.any(axis=1).',
      codigo: py`
        ra = np.random.RandomState(5)
        S, D, POR_DIA = 3000, 20, 500
        N = POR_DIA * np.arange(1, D + 1)
        A = ra.binomial(POR_DIA, 0.05, (S, D)).cumsum(axis=1)
        B = ra.binomial(POR_DIA, 0.05, (S, D)).cumsum(axis=1)

        def media_e_variancia(c, n):
            # O 1.0 passa a conta para decimais: os produtos não caberiam em inteiros de 32 bits
            a = 1.0 + c
            b = 1.0 + n - c
            return a / (a + b), a * b / ((a + b) ** 2 * (a + b + 1))

        def prob_b_aprox(ca, cb, n):
            m_a, v_a = media_e_variancia(ca, n)
            m_b, v_b = media_e_variancia(cb, n)
            return stats.norm.cdf((m_b - m_a) / np.sqrt(v_a + v_b))

        P = prob_b_aprox(A, B, N)
        declara = (P > 0.95) | (P < 0.05)
        fp_fim = declara[:, -1].mean()
        fp_espiando = declara.any(axis=1).mean()
        print(f'testes A/A que declararam vencedor: olhando no fim {fp_fim:.1%}; olhando todo dia {fp_espiando:.1%}')
      `,
      verificacao: py`
        ${REF}
        _checar('a aproximação fica perto do sorteio exato',
                lambda: _perto(np.ravel(prob_b_aprox(np.array([[200]]), np.array([[236]]), np.array([4000])))[0], 0.961, 0.01))
        _checar('no fim, perto de 10% (5% em cada lado)', lambda: 0.07 < fp_fim < 0.13)
        _checar('espiando, passa de 30%', lambda: fp_espiando > 0.3)
        _checar('fp_fim e fp_espiando conferem',
                lambda: np.allclose([fp_fim, fp_espiando], [0.094, 0.4097], atol=0.005))
      `,
    },
    {
      titulo: 'O efeito novidade, semana a semana',
      enunciado: html`
        <p>
          A loja repetiu o teste em tamanho grande: 28 dias, com 5.000 visitas por dia em cada versão. Há outra armadilha, que
          nenhuma fórmula vê. Clientes clicam no que é novo só porque é novo, e isso passa.
        </p>
        <p>
          <code>diario</code> traz uma linha por dia (de 0 a 27), com as <code>visitas</code> de cada versão e as conversões
          <code>conv_a</code> e <code>conv_b</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>lift_pp(d)</code></strong>: o ganho médio de B nos dias de <code>d</code>, em pontos percentuais. Some
            as conversões e as visitas desses dias, sorteie com <code>rn</code> 40.000 taxas da posteriori de A e depois 40.000
            da de B, com a priori Beta(1, 1), e devolva 100 vezes a média de B − A;
          </li>
          <li><strong><code>lift_semana</code></strong>: a lista dos ganhos das quatro semanas, na ordem;</li>
          <li><strong><code>lift_final</code></strong>: o ganho nas semanas 3 e 4 juntas, calculado por último.</li>
        </ul>
      `,
      esqueleto: py`
        diario = gerar_diario()
        rn = np.random.RandomState(6)

        def lift_pp(d):
            pass
      `,
      dica: "Em lift_pp, some d['conv_a'], d['conv_b'] e d['visitas']. A semana de cada dia é diario['dia'] // 7, de 0 a 3.",
      codigo: py`
        diario = gerar_diario()
        rn = np.random.RandomState(6)

        def lift_pp(d):
            ca, cb, n = d['conv_a'].sum(), d['conv_b'].sum(), d['visitas'].sum()
            taxas_a = rn.beta(1 + ca, 1 + n - ca, 40000)
            taxas_b = rn.beta(1 + cb, 1 + n - cb, 40000)
            return 100 * (taxas_b - taxas_a).mean()

        lift_semana = [lift_pp(diario[diario['dia'] // 7 == semana]) for semana in range(4)]
        lift_final = lift_pp(diario[diario['dia'] >= 14])
        print('ganho por semana (pontos):', [round(float(v), 2) for v in lift_semana])
        print(f'semanas 3 e 4 juntas: {lift_final:+.2f} ponto; a primeira semana sozinha prometia {lift_semana[0]:+.2f}')
      `,
      verificacao: py`
        ${REF}
        _checar('quatro semanas', lambda: len(lift_semana) == 4)
        _checar('a primeira semana mostra mais de 1 ponto', lambda: list(lift_semana)[0] > 1)
        _checar('nas semanas 3 e 4, o ganho é menos de um terço disso',
                lambda: 0 < lift_final < list(lift_semana)[0] / 3)
        _checar('lift_semana e lift_final conferem',
                lambda: np.allclose([list(lift_semana)[0], lift_final], [1.343, 0.2214], atol=0.01))
      `,
    },
    {
      titulo: 'Doze segmentos, um encolhimento',
      enunciado: html`
        <p>
          O negócio dividiu o resultado em 12 segmentos de clientes. Cada linha de <code>seg</code> traz o ganho estimado, em
          pontos, e o erro padrão dele, sempre 0,4. Alguns segmentos parecem perder com B. É verdade ou é ruído?
        </p>
        <p>
          Se os ganhos verdadeiros variam pouco entre os segmentos, cada estimativa deve ser puxada para a média de todas. Os
          próprios dados dizem quanto:
        </p>
        <div class="formula">
          τ² = max(variância dos ganhos<br />− erro², 0)<br />w = τ² ÷ (τ² + erro²)<br />encolhido =<br />m + w × (ganho − m)
        </div>
        <p>Aqui m é a média dos ganhos estimados, e a variância é a amostral, que divide por n − 1. Crie:</p>
        <ul>
          <li><strong><code>est</code></strong>: a coluna <code>lift_estimado</code>;</li>
          <li><strong><code>w</code></strong> e <strong><code>encolhido</code></strong>, pelas fórmulas;</li>
          <li>
            <strong><code>erro_bruto</code></strong> e <strong><code>erro_encolhido</code></strong>: a distância média de
            <code>est</code> e de <code>encolhido</code> até <code>real</code>, os ganhos verdadeiros que só uma simulação
            conhece;
          </li>
          <li>
            <strong><code>negativos</code></strong>: um par, quantos ganhos são negativos em <code>est</code> e em
            <code>encolhido</code>.
          </li>
        </ul>
        <p>Com isso, a análise está completa: do dado à decisão, com as armadilhas medidas.</p>
      `,
      ...continuar(
        py`
          seg, real = gerar_segmentos()
          print(seg)
        `,
        py`
          est = seg['lift_estimado']
          se = seg['erro_padrao'].iloc[0]
          m = est.mean()
          tau2 = max(est.var() - se ** 2, 0)
          w = tau2 / (tau2 + se ** 2)
          encolhido = m + w * (est - m)

          erro_bruto = np.abs(est - real).mean()
          erro_encolhido = np.abs(encolhido - real).mean()
          negativos = (int((est < 0).sum()), int((encolhido < 0).sum()))
          print(f'peso dos dados de cada segmento w = {w:.2f}')
          print(f'erro médio: bruto {erro_bruto:.2f}; encolhido {erro_encolhido:.2f} ponto')
          print(f'segmentos que "perdem com B": {negativos[0]} no bruto, {negativos[1]} no encolhido; '
                f'de verdade, {(real < 0).sum()}')
        `,
      ),
      dica: 'No pandas, est.var() já é a variância amostral: tau2 = max(est.var() - 0.4 ** 2, 0).',
      verificacao: py`
        ${REF}
        _checar('w fica entre 0 e 1', lambda: 0 <= np.mean(w) < 1)
        _checar('a média dos encolhidos é a média dos estimados', lambda: _perto(np.mean(encolhido), np.mean(est), 1e-12))
        _checar('encolher erra menos', lambda: erro_encolhido < erro_bruto)
        _checar('somem os falsos perdedores', lambda: list(negativos) == [5, 1])
        _checar('w, erro_bruto e erro_encolhido conferem',
                lambda: np.allclose([np.mean(w), erro_bruto, erro_encolhido], [0.3612, 0.3874, 0.1523], atol=0.006))
      `,
    },
  ],
});
