/*
 * Defines a guided Python project in eight steps on picking a language model by cost, latency,
 * quality and traffic, and exports it as assembled by montarProjeto. SETUP holds the simulated
 * prices and data that the solutions draw on; each step pairs a task text and a solution with
 * Python checks. Many checks take their expected numbers from medidas, interpolated when the
 * module loads, so a change to a price, a random draw or a solution calls for new values there
 * too. The Python works with rates from 0 to 1, hence the factor 100 in checks that compare them
 * with medidas.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo e as figuras citam do projeto. Os acertos e as frações estão em %. */
export const medidas = {
  custoReal: 118.81,
  custoPlanilha: 83.25,
  partes: { raciocinio: 63.9, saida: 21.9, entrada: 10.1, cache_leitura: 3.8, cache_escrita: 0.4 },
  /** p50, p95, p99 e p95 com teto, em segundos. */
  latencias: { pequeno: [2.0, 4.9, 7.4, 2.8], medio: [3.4, 8.6, 12.3, 4.9], grande: [5.8, 13.7, 21.1, 8.1] },
  medianaDoMedio: 3.43,
  /** Custo, acerto e frequência na fronteira. */
  candidatos: {
    A: [0.0015, 70.0, 100],
    B: [0.004, 78.0, 98.5],
    D: [0.012, 88.0, 100],
    F: [0.02, 92.0, 94.5],
    H: [0.035, 92.3, 54],
    G: [0.013, 87.3, 31.5],
    C: [0.006, 76.3, 26.5],
    E: [0.015, 86.0, 6.5],
  },
  /** Acerto e custo médio. */
  estrategias: {
    pequeno: [72.3, 0.004],
    grande: [94.9, 0.02],
    roteador: [94.2, 0.0166],
    cascata07: [94.6, 0.0157],
    cascata06: [92.4, 0.0115],
  },
  roteadosAoGrande: 79,
  aceitasErradas: { limiar04: 17.6, limiar07: 1.1 },
  /** Com 2, 10, 60 e 600 pedidos por hora. */
  leituras: [16.7, 60.2, 99.3, 100],
  razoesDoCache: [1.06, 0.56, 0.11, 0.1],
  /** API, GPU fixa e GPU com autoescala, nas escalas 0,25, 1, 4 e 16. */
  custosMes: [
    [1105, 4320, 4320],
    [4419, 8640, 4783],
    [17676, 25920, 9257],
    [70705, 95040, 31680],
  ],
} as const;

/**
 * RNG comes before the rest because _U and _RUIDO_CONF call _rng as soon as this Python runs. They
 * hold one fixed draw per id, so resolve and confianca repeat their answers and routing strategies
 * are compared on the same luck; ids must stay below 20000. At a difficulty equal to
 * _CORTE[modelo] the chance is 1 / (1 + e^0) = 0.5; at 0.1 above it, 1 / (1 + e), about 0.27.
 * confianca goes through resolve, so its base of 0.72 or 0.45 follows whether the small model is
 * right. In gerar_log, an added draw shifts the values drawn after it.
 */
const SETUP = py`
  import math
  import zlib
  import numpy as np

  ${RNG}

  # Dólares por milhão de tokens: (entrada, saída)
  PRECOS = {'pequeno': (1.0, 5.0), 'medio': (3.0, 15.0), 'grande': (5.0, 25.0)}
  CACHE_ESCRITA = 1.25
  CACHE_LEITURA = 0.10

  def gerar_log(n=5000):
      """Requisições ao modelo médio. O prompt de sistema, de 3.000 tokens, vai para o cache."""
      rng = _rng('log')
      instantes = np.cumsum(rng.exponential(60, n))
      log = []
      for i in range(n):
          leitura = i > 0 and instantes[i] - instantes[i - 1] <= 300
          raciocina = rng.rand() < 0.6
          log.append({
              'modelo': 'medio',
              'entrada': int(rng.normal(800, 150)),
              'cache_escrita': 0 if leitura else 3000,
              'cache_leitura': 3000 if leitura else 0,
              'saida': int(rng.lognormal(math.log(320), 0.4)),
              'raciocinio': int(rng.lognormal(math.log(1500), 0.5)) if raciocina else 0,
          })
      return log

  PLANILHA = {'entrada': 3800, 'saida': 350}

  _LAT = {'pequeno': (0.35, 160), 'medio': (0.6, 90), 'grande': (1.0, 55)}

  def medicoes(modelo, n=2000):
      """TTFT, velocidade e tamanho da saída de n requisições; 3% delas pegam fila."""
      rng = _rng('lat', modelo)
      ttft_base, tps_base = _LAT[modelo]
      ttft = ttft_base * np.exp(0.35 * rng.randn(n)) * np.where(rng.rand(n) < 0.03, 4, 1)
      tps = np.maximum(10, tps_base * (1 + 0.15 * rng.randn(n)))
      saida = np.round(np.exp(math.log(250) + 0.6 * rng.randn(n)))
      return [{'ttft': float(t), 'tps': float(v), 'saida': int(s)} for t, v, s in zip(ttft, tps, saida)]

  QUALIDADE = {'pequeno': 0.78, 'medio': 0.88, 'grande': 0.92}
  CUSTO = {'pequeno': 0.004, 'medio': 0.012, 'grande': 0.020}

  _CAND = {'A': (0.0015, 0.70), 'B': (0.004, 0.78), 'C': (0.006, 0.765), 'D': (0.012, 0.88),
           'E': (0.015, 0.86), 'F': (0.020, 0.92), 'G': (0.013, 0.875), 'H': (0.035, 0.925)}
  CUSTOS_CAND = {nome: preco for nome, (preco, _) in _CAND.items()}

  def golden_candidatos(n=300):
      """Acerto (1) ou erro (0) de cada candidato nas mesmas perguntas; as difíceis são difíceis para todos."""
      dificuldade = _rng('golden').rand(n)
      acertos = {}
      for nome, (_, alvo) in _CAND.items():
          escore = 0.6 * dificuldade + 0.4 * _rng('golden', nome).rand(n)
          corte = np.quantile(escore, alvo) if alvo < 1 else np.inf
          acertos[nome] = (escore < corte).astype(int)
      return acertos

  def gerar_pedidos(n=3000):
      """Pedidos com a dificuldade verdadeira e a que um classificador barato estima."""
      rng = _rng('pedidos')
      return [{'id': i, 'dificuldade': float(d), 'estimada': float(min(1, max(0, d + 0.12 * rng.randn())))}
              for i, d in enumerate(rng.beta(2, 3, n))]

  _CORTE = {'pequeno': 0.55, 'medio': 0.72, 'grande': 0.85}
  _U = {modelo: _rng(modelo).rand(20000) for modelo in _CORTE}

  def resolve(p, modelo):
      """O modelo acerta este pedido? A resposta é sempre a mesma para o mesmo par."""
      chance = 1 / (1 + math.exp(10 * (p['dificuldade'] - _CORTE[modelo])))
      return bool(_U[modelo][int(p['id'])] < chance)

  _RUIDO_CONF = _rng('conf').randn(20000)

  def confianca(p):
      """A confiança que o modelo pequeno declara na própria resposta."""
      base = 0.72 if resolve(p, 'pequeno') else 0.45
      return float(min(1, max(0, base + 0.15 * _RUIDO_CONF[int(p['id'])])))

  PREFIXO = 4000
  TTL = 300

  def chegadas(por_hora, horas=24):
      """Os instantes, em segundos e em ordem, de pedidos que chegam ao acaso."""
      rng = _rng('chegadas', por_hora)
      return np.sort(rng.uniform(0, horas * 3600, rng.poisson(por_hora * horas)))

  def trafego_semana(escala=1.0):
      """Os pedidos de cada uma das 168 horas da semana: pico às 14 h, metade no fim de semana."""
      h = np.arange(168)
      perfil = (0.15 + 0.85 * np.exp(-((h % 24 - 14) / 4) ** 2)) * np.where(h // 24 >= 5, 0.5, 1)
      ruido = 1 + 0.1 * _rng('trafego').randn(168)
      return np.maximum(0, np.round(escala * 1500 * perfil * ruido)).astype(int)

  GPU_HORA = 6.0
  CAPACIDADE_GPU = 1200
`;

/**
 * Marks the names and signatures the learner must create, so they stand out from the plain code
 * tags around other identifiers. The text goes into the HTML without escaping here, so it must
 * stay free of characters such as < and &; the calls below pass plain Python names and signatures.
 */
const nome = (texto: string) => `<strong><code>${texto}</code></strong>`;

/**
 * Order matters: the cascade step reads PED, which the router step creates. JSON.stringify output
 * doubles as a Python literal because medidas holds just numbers, arrays and string-keyed objects;
 * true, false or null would be undefined names in Python. The first hand check is 1000 × 3 + 3000
 * × 0.3 + 200 × 15 + 1000 × 15 = 21900, which over 1e6 gives 0.0219. In the cache check, arrivals
 * at 0, 200, 500 and 900 s leave gaps of 200, 300 and 400: two reads in four, so 0.5 × 0.1 + 0.5 ×
 * 1.25 = 0.675.
 */
export default montarProjeto({
  prefixo: 'pesc',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O custo real, a partir do log',
      enunciado: html`
        <p><strong>O projeto:</strong> seu time mantém um assistente de atendimento, e a fatura veio acima do orçamento. Você vai descobrir por quê e refazer a escolha do modelo. Os preços, os modelos e o tráfego são simulados. O <code>math</code> e o <code>np</code> já estão importados.</p>
        <p><strong>Esta etapa:</strong> cada requisição de <code>LOG</code> é um dicionário com o <code>modelo</code> e cinco contagens de tokens, que não se sobrepõem. <code>PRECOS[modelo]</code> dá o par (entrada, saída), em dólares por milhão de tokens. A <code>entrada</code> paga o preço de entrada; <code>cache_escrita</code> e <code>cache_leitura</code> pagam esse preço vezes <code>CACHE_ESCRITA</code> e <code>CACHE_LEITURA</code>; <code>saida</code> e <code>raciocinio</code> pagam o de saída. Crie:</p>
        <ul>
          <li>${nome('custo(req)')}: o custo de uma requisição, em dólares;</li>
          <li>${nome('custo_real')}: a soma do log;</li>
          <li>${nome('custo_planilha')}: o custo do mesmo número de requisições no modelo <code>'medio'</code>, cada uma com os tokens de <code>PLANILHA['entrada']</code> e <code>PLANILHA['saida']</code>;</li>
          <li>${nome('partes')}: um dicionário com a fração do custo real (de 0 a 1, sem arredondar) de cada uma das cinco contagens, com as mesmas chaves do log.</li>
        </ul>
      `,
      ...continuar(
        'LOG = gerar_log()',
        py`
        def precos_por_parte(modelo):
            entrada, saida = PRECOS[modelo]
            return {'entrada': entrada, 'cache_escrita': entrada * CACHE_ESCRITA,
                    'cache_leitura': entrada * CACHE_LEITURA, 'saida': saida, 'raciocinio': saida}

        def custo(req):
            return sum(req[parte] * preco for parte, preco in precos_por_parte(req['modelo']).items()) / 1e6

        precos_medio = precos_por_parte('medio')
        custo_real = sum(custo(req) for req in LOG)
        custo_planilha = len(LOG) * sum(PLANILHA[parte] * precos_medio[parte] for parte in PLANILHA) / 1e6
        partes = {parte: sum(req[parte] for req in LOG) * preco / 1e6 / custo_real
                  for parte, preco in precos_medio.items()}
        print(f'real US$ {custo_real:.2f}, planilha US$ {custo_planilha:.2f}')
        print({parte: round(fracao, 3) for parte, fracao in partes.items()})
      `,
      ),
      dica: 'Multiplique cada contagem pelo seu preço e divida por 1e6. As partes são frações dos dólares, não dos tokens.',
      verificacao: py`
        ${REF}
        _checar('uma requisição à mão', lambda: _perto(custo({'modelo': 'medio', 'entrada': 1000, 'cache_escrita': 0,
                'cache_leitura': 3000, 'saida': 200, 'raciocinio': 1000}), 0.0219))
        _checar('o real passa a planilha em mais de 30%', lambda: custo_real > 1.3 * custo_planilha)
        _checar('o raciocínio é mais da metade da conta', lambda: partes['raciocinio'] > 0.5)
        _checar('as partes somam 1', lambda: _perto(sum(dict(partes).values()), 1, 1e-9))
        _checar('custo_real e custo_planilha conferem',
                lambda: _perto(custo_real, ${medidas.custoReal}, 0.02) and _perto(custo_planilha, ${medidas.custoPlanilha}, 0.02))
        _checar('partes confere',
                lambda: all(_perto(100 * partes[k], v, 0.1) for k, v in ${JSON.stringify(medidas.partes)}.items()))
      `,
    },
    {
      titulo: 'Latência em percentis e o SLA',
      enunciado: html`
        <p>O acordo de nível de serviço (SLA) pede que 95% das respostas terminem em até 6 s. <code>medicoes(modelo)</code> devolve 2.000 dicionários com <code>ttft</code> (segundos até o primeiro token), <code>tps</code> (tokens por segundo) e <code>saida</code> (tokens).</p>
        <p>Escreva ${nome('latencias(modelo, teto=None)')}, que devolve um array com ttft + saida ÷ tps de cada medição. Com <code>teto</code>, a saída que passar dele é cortada nesse número de tokens. Depois crie três dicionários, com os modelos de <code>PRECOS</code> como chaves:</p>
        <ul>
          <li>${nome('percentis')}: para cada modelo, um dicionário com <code>'media'</code>, <code>'p50'</code>, <code>'p95'</code> e <code>'p99'</code>;</li>
          <li>${nome('passa_sla')}: <code>True</code> se o p95 é de no máximo 6 s, senão <code>False</code>;</li>
          <li>${nome('p95_com_teto')}: o p95 com <code>teto=300</code>.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def latencias(modelo, teto=None):
            limite = math.inf if teto is None else teto
            return np.array([m['ttft'] + min(m['saida'], limite) / m['tps'] for m in medicoes(modelo)])

        percentis = {}
        for modelo in PRECOS:
            tempos = latencias(modelo)
            p50, p95, p99 = np.percentile(tempos, [50, 95, 99]).tolist()
            percentis[modelo] = {'media': float(tempos.mean()), 'p50': p50, 'p95': p95, 'p99': p99}
        passa_sla = {m: percentis[m]['p95'] <= 6 for m in PRECOS}
        p95_com_teto = {m: float(np.percentile(latencias(m, teto=300), 95)) for m in PRECOS}
        for modelo in PRECOS:
            print(modelo, {k: round(v, 2) for k, v in percentis[modelo].items()},
                  f'passa: {passa_sla[modelo]}, p95 com teto: {p95_com_teto[modelo]:.2f}')
      `,
      dica: 'np.percentile(tempos, 95) dá o p95. O teto não descarta medições: troque a saída por min(saida, teto).',
      verificacao: py`
        ${REF}
        _checar('a média esconde a cauda: p95 bem acima',
                lambda: all(percentis[m]['p95'] > 1.8 * percentis[m]['media'] for m in PRECOS))
        _checar('só o pequeno passa no SLA sem teto', lambda: dict(passa_sla) == {'pequeno': True, 'medio': False, 'grande': False})
        _checar('com teto de 300 tokens, o médio passa', lambda: p95_com_teto['medio'] <= 6.0)
        _esperados = ${JSON.stringify(medidas.latencias)}
        _checar('percentis confere', lambda: all(
            abs(percentis[m][k] / v - 1) < 0.04 for m in PRECOS for k, v in zip(['p50', 'p95', 'p99'], _esperados[m]))
            and all(_perto(percentis[m]['media'], np.mean(latencias(m)), 0.06) for m in PRECOS))
        _checar('p95_com_teto confere', lambda: all(_perto(p95_com_teto[m], _esperados[m][3], 0.1) for m in PRECOS))
      `,
    },
    {
      titulo: 'O custo do erro muda a escolha',
      enunciado: html`
        <p>Uma resposta errada também custa. O custo total de uma tarefa no modelo m é <code>CUSTO[m] + (1 - QUALIDADE[m]) * custo_erro</code>. Crie:</p>
        <ul>
          <li>${nome('melhor(custo_erro)')}: o nome do modelo de menor custo total (no empate, o primeiro de <code>QUALIDADE</code>);</li>
          <li>${nome('vencedores')}: um dicionário que leva cada valor de <code>custos_erro</code> ao melhor modelo;</li>
          <li>${nome('virada(a, b)')}: o custo do erro a partir do qual o modelo b, mais caro, vence o modelo a;</li>
          <li>${nome('viradas')}: um dicionário com a virada das chaves <code>('pequeno', 'medio')</code> e <code>('medio', 'grande')</code>.</li>
        </ul>
      `,
      ...continuar(
        'custos_erro = [0, 0.02, 0.05, 0.1, 0.15, 0.2, 0.3, 0.5, 1.0]',
        py`
        def melhor(custo_erro):
            return min(QUALIDADE, key=lambda m: CUSTO[m] + (1 - QUALIDADE[m]) * custo_erro)

        def virada(a, b):
            return (CUSTO[b] - CUSTO[a]) / (QUALIDADE[b] - QUALIDADE[a])

        vencedores = {c: melhor(c) for c in custos_erro}
        viradas = {par: virada(*par) for par in [('pequeno', 'medio'), ('medio', 'grande')]}
        print(vencedores)
        print({par: round(v, 2) for par, v in viradas.items()})
      `,
      ),
      dica: 'Iguale os dois custos totais e isole o custo do erro: sobra a diferença de custo dividida pela diferença de acerto.',
      verificacao: py`
        ${REF}
        _checar('à mão: 0,008 ÷ 0,10 = 0,08', lambda: _perto(viradas[('pequeno', 'medio')], 0.08, 1e-9))
        _checar('à mão: 0,008 ÷ 0,04 = 0,20', lambda: _perto(viradas[('medio', 'grande')], 0.20, 1e-9))
        _checar('erro barato: o pequeno; caro: o grande',
                lambda: [vencedores[c] for c in (0.05, 0.15, 0.5)] == ['pequeno', 'medio', 'grande'])
      `,
    },
    {
      titulo: 'Pareto com incerteza',
      enunciado: html`
        <p>Oito candidatos responderam às mesmas 300 perguntas. <code>GC</code> leva cada nome a um array de acertos (1) e erros (0), e <code>CUSTOS_CAND</code>, ao custo. Um candidato domina outro se não custa mais, não acerta menos e é estritamente melhor numa das duas coisas. Crie:</p>
        <ul>
          <li>${nome('fronteira(qual, custos)')}: recebe dois dicionários (nome → taxa de acerto e nome → custo) e devolve o <code>set</code> dos nomes que ninguém domina;</li>
          <li>${nome('na_fronteira')}: a fronteira com as taxas medidas nas 300 perguntas;</li>
          <li>${nome('freq_fronteira')}: um dicionário com a fração (de 0 a 1) das 200 reamostragens em que cada um dos oito fica na fronteira.</li>
        </ul>
        <p>Na reamostragem s, de 0 a 199, sorteie as perguntas com <code>_rng('boot-pareto', s).randint(0, 300, 300)</code>. Use os mesmos índices para todos os candidatos: a comparação é pareada.</p>
      `,
      ...continuar(
        'GC = golden_candidatos()',
        py`
        def fronteira(qual, custos):
            def domina(a, b):
                return custos[a] <= custos[b] and qual[a] >= qual[b] and (custos[a] < custos[b] or qual[a] > qual[b])
            return {m for m in qual if not any(domina(outro, m) for outro in qual)}

        na_fronteira = fronteira({m: GC[m].mean() for m in GC}, CUSTOS_CAND)
        vezes = dict.fromkeys(GC, 0)
        for s in range(200):
            indices = _rng('boot-pareto', s).randint(0, 300, 300)
            for m in fronteira({c: GC[c][indices].mean() for c in GC}, CUSTOS_CAND):
                vezes[m] += 1
        freq_fronteira = {m: vezes[m] / 200 for m in GC}
        print(sorted(na_fronteira))
        print(freq_fronteira)
      `,
      ),
      dica: 'GC[m][indices].mean() é o acerto de m na reamostragem. Quem empata no acerto e custa mais é dominado.',
      verificacao: py`
        ${REF}
        _checar('a fronteira medida', lambda: set(na_fronteira) == set('ABDFH'))
        _checar('A, B e D estão na fronteira quase sempre', lambda: min(freq_fronteira[m] for m in 'ABD') > 0.95)
        _checar('H, o mais caro, só às vezes: 0,3 ponto não se separa do ruído', lambda: 0.3 < freq_fronteira['H'] < 0.75)
        _checar('E é dominado quase sempre', lambda: freq_fronteira['E'] < 0.15)
        _checar('fronteira confere nos empates', lambda: set(fronteira(
            {'x': 0.9, 'y': 0.9, 'z': 0.8, 'w': 0.9}, {'x': 1, 'y': 1, 'z': 1, 'w': 2})) == {'x', 'y'})
        _checar('freq_fronteira confere', lambda: all(
            _perto(100 * freq_fronteira[m], v[2], 2) for m, v in ${JSON.stringify(medidas.candidatos)}.items()))
      `,
    },
    {
      titulo: 'Um roteador por dificuldade',
      enunciado: html`
        <p>Nem todo pedido precisa do modelo grande. Em cada pedido de <code>PED</code>, <code>p['estimada']</code> é a dificuldade que um classificador barato estimou. A verdadeira, <code>p['dificuldade']</code>, é só do simulador: não a use. <code>resolve(p, modelo)</code> diz se o modelo acerta. Crie:</p>
        <ul>
          <li>${nome('avaliar(rota)')}: recebe uma função que leva um pedido ao nome de um modelo e devolve a tupla (taxa de acerto, custo médio) em <code>PED</code>, com os preços de <code>CUSTO</code>;</li>
          <li>${nome('so_pequeno')} e ${nome('so_grande')}: o resultado de mandar tudo para um modelo só;</li>
          <li>${nome('roteador')}: um dicionário limiar → resultado, para os 21 limiares 0, 0,05, …, 1 (floats arredondados a 2 casas). O pedido vai ao <code>'grande'</code> se a estimativa passa do limiar; senão, ao <code>'pequeno'</code>;</li>
          <li>${nome('meta')}: o acerto do grande menos 0,01;</li>
          <li>${nome('limiar_escolhido')}: o maior limiar cujo acerto é pelo menos a meta.</li>
        </ul>
      `,
      ...continuar(
        'PED = gerar_pedidos()',
        py`
        def avaliar(rota):
            modelos = [rota(p) for p in PED]
            acertos = sum(resolve(p, m) for p, m in zip(PED, modelos))
            return acertos / len(PED), sum(CUSTO[m] for m in modelos) / len(PED)

        so_pequeno = avaliar(lambda p: 'pequeno')
        so_grande = avaliar(lambda p: 'grande')
        roteador = {t: avaliar(lambda p: 'grande' if p['estimada'] > t else 'pequeno')
                    for t in np.arange(0, 1.001, 0.05).round(2).tolist()}
        meta = so_grande[0] - 0.01
        limiar_escolhido = max(t for t in roteador if roteador[t][0] >= meta)
        ao_grande = np.mean([p['estimada'] > limiar_escolhido for p in PED])
        print('só o pequeno: {:.1%}, US$ {:.4f}'.format(*so_pequeno))
        print('só o grande: {:.1%}, US$ {:.4f}'.format(*so_grande))
        print('limiar {}: {:.1%}, US$ {:.4f}'.format(limiar_escolhido, *roteador[limiar_escolhido]))
        print(f'{ao_grande:.0%} dos pedidos vão ao grande')
      `,
      ),
      dica: 'np.arange(0, 1.001, 0.05).round(2).tolist() dá os limiares. Quanto maior o limiar, menos pedidos vão ao grande.',
      verificacao: py`
        ${REF}
        _escolhido = lambda: next(resultado for t, resultado in roteador.items() if _perto(t, limiar_escolhido))
        _checar('o pequeno sozinho fica longe', lambda: so_pequeno[0] < 0.75)
        _checar('o limiar escolhido atinge a meta', lambda: _escolhido()[0] >= meta)
        _checar('e sai mais barato que só o grande', lambda: _escolhido()[1] < 0.9 * so_grande[1])
        _confere = lambda r, e: _perto(100 * r[0], e[0], 0.1) and _perto(r[1], e[1], 1e-4)
        _e = ${JSON.stringify(medidas.estrategias)}
        _checar('so_pequeno, so_grande e meta conferem', lambda: _confere(so_pequeno, _e['pequeno'])
                and _confere(so_grande, _e['grande']) and _perto(meta, so_grande[0] - 0.01, 1e-3))
        _checar('limiar_escolhido e o resultado dele conferem',
                lambda: _perto(limiar_escolhido, 0.2) and _confere(_escolhido(), _e['roteador']))
        # Com >= no lugar de >, os 11 pedidos de estimativa 1 ainda iriam ao grande.
        _checar('roteador tem 21 limiares, e com o maior, 1, todo pedido vai ao pequeno',
                lambda: len(roteador) == 21 and _perto(max(roteador.items())[1][1], _e['pequeno'][1], 1e-5))
      `,
    },
    {
      titulo: 'A cascata e o limiar de confiança',
      enunciado: html`
        <p>Na cascata, o pequeno responde a todos os pedidos e declara <code>confianca(p)</code>. Se ela é pelo menos o limiar t, a resposta dele vale. Senão, vale a do grande, e você paga os dois.</p>
        <p>Escreva ${nome('cascata(t)')}, que devolve uma tupla com três números sobre <code>PED</code>: a taxa de acerto, o custo médio e a fração de <em>todos</em> os pedidos em que a resposta do pequeno foi aceita e estava errada.</p>
        <p>Crie ${nome('curva_cascata')}, um dicionário t → resultado, para t = 0,4, 0,5, 0,6, 0,7 e 0,8.</p>
      `,
      esqueleto: '',
      codigo: py`
        def cascata(t):
            acertos = gasto = aceitas_erradas = 0
            for p in PED:
                gasto += CUSTO['pequeno']
                if confianca(p) < t:
                    gasto += CUSTO['grande']
                    acertos += resolve(p, 'grande')
                elif resolve(p, 'pequeno'):
                    acertos += 1
                else:
                    aceitas_erradas += 1
            return acertos / len(PED), gasto / len(PED), aceitas_erradas / len(PED)

        curva_cascata = {t: cascata(t) for t in [0.4, 0.5, 0.6, 0.7, 0.8]}
        for t, resultado in curva_cascata.items():
            print('limiar {}: {:.1%}, US$ {:.4f}, aceitas e erradas {:.1%}'.format(t, *resultado))
      `,
      dica: 'O pequeno é pago sempre. Divida as três somas por len(PED), inclusive a das aceitas e erradas.',
      verificacao: py`
        ${REF}
        _acerto, _custo = ${JSON.stringify(medidas.estrategias.grande)}
        # np.arange(0.4, 0.9, 0.1) dá 0.7999999999999999 no lugar de 0.8.
        _curva = lambda limiar: next(resultado for t, resultado in curva_cascata.items() if _perto(t, limiar))
        _checar('limiar baixo: barato, mas aceita muita resposta errada', lambda: _curva(0.4)[2] > 0.1)
        _checar('com 0,7: quase a qualidade do grande, mais barato',
                lambda: _curva(0.7)[0] > _acerto / 100 - 0.01 and _curva(0.7)[1] < 0.85 * _custo)
        _checar('limiar alto: paga os dois quase sempre e custa quase o mesmo que só o grande',
                lambda: _curva(0.8)[1] > 0.95 * _custo)
        _checar('curva_cascata confere em 0,4 e em 0,7',
                lambda: _perto(100 * _curva(0.4)[2], ${medidas.aceitasErradas.limiar04}, 0.1)
                and _perto(100 * _curva(0.7)[0], ${medidas.estrategias.cascata07[0]}, 0.1)
                and _perto(_curva(0.7)[1], ${medidas.estrategias.cascata07[1]}, 1e-4))
      `,
    },
    {
      titulo: 'O cache do prompt e o TTL',
      enunciado: html`
        <p>Um prefixo de <code>PREFIXO</code> tokens fica no cache por <code>TTL</code> segundos, contados do último uso. Um pedido é uma leitura se o anterior, leitura ou escrita, chegou há no máximo <code>TTL</code> segundos. Senão, é uma escrita, como o primeiro de todos. A leitura custa <code>CACHE_LEITURA</code> vezes o preço sem cache; a escrita, <code>CACHE_ESCRITA</code> vezes. Crie:</p>
        <ul>
          <li>${nome('simular_cache(instantes)')}: recebe um array de instantes em ordem e devolve a tupla (leituras ÷ pedidos, custo do prefixo com cache ÷ custo sem cache);</li>
          <li>${nome('cache')}: um dicionário v → <code>simular_cache(chegadas(v))</code>, para os inteiros v = 2, 10, 60 e 600 pedidos por hora;</li>
          <li>${nome('teorica')}: um dicionário com as mesmas chaves e a taxa de leituras esperada, 1 − e<sup>−v ÷ 3600 × TTL</sup>;</li>
          <li>${nome('equilibrio')}: a taxa de leituras (de 0 a 1, sem arredondar) em que custa o mesmo usar e não usar o cache.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def simular_cache(instantes):
            taxa = int((np.diff(instantes) <= TTL).sum()) / len(instantes)
            # O tamanho do prefixo e o preço do token se cancelam na razão
            return taxa, taxa * CACHE_LEITURA + (1 - taxa) * CACHE_ESCRITA

        cache = {v: simular_cache(chegadas(v)) for v in [2, 10, 60, 600]}
        teorica = {v: 1 - math.exp(-v / 3600 * TTL) for v in cache}
        equilibrio = (CACHE_ESCRITA - 1) / (CACHE_ESCRITA - CACHE_LEITURA)
        for v, (taxa, razao) in cache.items():
            print(f'{v} por hora: {taxa:.1%} de leituras (teoria: {teorica[v]:.1%}), razão {razao:.2f}')
        print(f'equilíbrio: {equilibrio:.1%}')
      `,
      dica: 'np.diff dá os intervalos entre as chegadas. Para o equilíbrio, resolva h × CACHE_LEITURA + (1 − h) × CACHE_ESCRITA = 1.',
      verificacao: py`
        ${REF}
        import math as _math
        _checar('a simulação bate com a teórica', lambda: all(abs(cache[v][0] - teorica[v]) < 0.04 for v in (2, 10, 60, 600)))
        _checar('à mão: equilíbrio em 21,7% de leituras', lambda: _perto(equilibrio, 0.25 / 1.15, 1e-9))
        _checar('com 2 por hora, o cache sai mais caro', lambda: cache[2][1] > 1)
        _checar('com 60 por hora, quase 90% mais barato', lambda: cache[60][1] < 0.12)
        _checar('simular_cache confere: chegadas em 0, 200, 500 e 900 s dão duas leituras',
                lambda: np.allclose(simular_cache(np.array([0.0, 200.0, 500.0, 900.0])), (0.5, 0.675), atol=1e-3))
        _checar('teorica confere', lambda: all(_perto(teorica[v], 1 - _math.exp(-v / 3600 * TTL), 1e-3) for v in (2, 10, 60, 600)))
      `,
    },
    {
      titulo: 'API ou GPU própria',
      enunciado: html`
        <p>E se o time servisse um modelo aberto? Um nó de GPU custa <code>GPU_HORA</code> dólares por hora e atende <code>CAPACIDADE_GPU</code> pedidos por hora. Não existe meio nó. <code>trafego_semana(escala)</code> devolve um array com os pedidos de cada uma das 168 horas da semana.</p>
        <p>Escreva ${nome('comparar(escala)')}, que devolve um dicionário com o custo de um mês de 30 dias (30 ÷ 7 semanas) em três opções:</p>
        <ul>
          <li><code>'api'</code>: cada pedido custa <code>CUSTO['medio']</code>;</li>
          <li><code>'gpu_fixa'</code>: os nós que a hora de pico exige, ligados o tempo todo;</li>
          <li><code>'gpu_autoescala'</code>: em cada hora, os nós que ela exige, no mínimo 1.</li>
        </ul>
        <p>Crie ${nome('custos_mes')}, um dicionário escala → resultado, para as escalas 0,25, 1, 4 e 16.</p>
      `,
      esqueleto: '',
      codigo: py`
        def comparar(escala):
            semana = trafego_semana(escala)
            nos = np.maximum(1, np.ceil(semana / CAPACIDADE_GPU))
            return {'api': float(semana.sum()) * 30 / 7 * CUSTO['medio'],
                    'gpu_fixa': float(nos.max()) * GPU_HORA * 24 * 30,
                    'gpu_autoescala': float(nos.sum()) * GPU_HORA * 30 / 7}

        custos_mes = {escala: comparar(escala) for escala in [0.25, 1, 4, 16]}
        for escala, opcoes in custos_mes.items():
            print(escala, {opcao: round(valor) for opcao, valor in opcoes.items()})
      `,
      dica: 'np.ceil(semana / CAPACIDADE_GPU) dá os nós de cada hora. A GPU fixa usa o máximo; a autoescala, a soma.',
      verificacao: py`
        ${REF}
        _razao = lambda escala, opcao: custos_mes[escala][opcao] / custos_mes[escala]['gpu_autoescala']
        _checar('volume baixo: a API ganha folgado', lambda: _razao(0.25, 'api') < 0.5)
        _checar('no volume atual, quase empate com a autoescala', lambda: 0.8 < _razao(1, 'api') < 1.1)
        _checar('volume alto: a GPU com autoescala ganha', lambda: _razao(16, 'api') > 2)
        _checar('ligada no pico o tempo todo, a GPU custa quase o dobro da autoescala', lambda: _razao(1, 'gpu_fixa') > 1.6)
        _checar('custos_mes confere', lambda: all(
            abs(custos_mes[e][opcao] / v - 1) < 0.005
            for e, linha in zip([0.25, 1, 4, 16], ${JSON.stringify(medidas.custosMes)})
            for opcao, v in zip(['api', 'gpu_fixa', 'gpu_autoescala'], linha)))
        _checar('comparar confere: quase sem tráfego, a autoescala ainda paga um nó',
                lambda: _perto(comparar(0.0001)['gpu_autoescala'], 4320, 5))
      `,
    },
  ],
});
