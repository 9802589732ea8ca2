/*
 * Builds an eight-step Python exercise project on releasing a model, from hash bucketing and
 * shadow traffic through canary, ramp and A/B sizing to a bandit, and exports the figures measured
 * from it. Every step pairs an HTML statement with a model solution, a hint and Python checks, and
 * the shared setup supplies the imports, traffic and toy models they use. Part of `medidas` is
 * interpolated into the checks as expected values, so editing those figures changes which answers
 * pass as well as what the article can quote. Other expected numbers are written directly in the
 * checks and must be kept in step by hand.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo cita do projeto. */
export const medidas = {
  sombra: {
    requisicoes: 5000,
    excecoes: 38,
    concordancia: 0.979,
    p50: { atual: 26, candidato: 41 },
    p99: { atual: 34, candidato: 147 },
  },
  /** Medianas de 100 sementes; `sutil` e `grave` são os erros a mais até a queda. */
  canarios: [
    { fracao: 0.01, minutos: 31, sutil: 1.86, grave: 1.77, alarmeFalso: 0.1 },
    { fracao: 0.05, minutos: 15, sutil: 4.5, grave: 8.85, alarmeFalso: 0.13 },
    { fracao: 0.25, minutos: 6, sutil: 9, grave: 44.25, alarmeFalso: 0.05 },
  ],
  rampas: {
    bom: { estagio: 1, servidas: 32580 },
    sutil: { estagio: 0.25, servidas: 5580 },
    lento: { estagio: 0.5, servidas: 14580 },
  },
  tamanhos: [
    { mde: 0.01, porBraco: 14749, dias: 2 },
    { mde: 0.005, porBraco: 57760, dias: 6 },
    { mde: 0.0025, porBraco: 228552, dias: 23 },
  ],
  falsosPositivos: { porRequisicao: 0.04, unidadesTrocadas: 0.217, porUsuario: 0.023 },
  /** `semPerda` é a diferença de conversão se ninguém tivesse sumido do log. */
  srm: { emA: 50166, emB: 48637, p: 0.000001, aparente: 0.0007, semPerda: -0.0004 },
  bandit: { fixo: 501, thompson: 95, trafego: [0.039, 0.099, 0.862] },
} as const;

/**
 * Draw order fixes the data: channels come first as one vector, then amount, items and score for
 * each request, so reordering them changes every figure derived from `TRAFEGO`. A `parceiro`
 * request makes `modelo_candidato` raise KeyError at the `PESO_CANAL` lookup, which is the failure
 * the shadow step counts; adding that key would remove it. The 8-item threshold creates the slow
 * tail: 4 items cost 26 ms against 41, but 8 cost 18 + 16 = 34 against 25 + 32 + 90 = 147. The
 * reference checks repeat 600 and 0.005 as literals, so change both constants there too.
 */
const SETUP = py`
  import hashlib
  import math
  import zlib

  import numpy as np


  ${RNG}


  def phi(z):
      """A probabilidade de uma normal padrão ficar abaixo de z."""
      return 0.5 * (1 + math.erf(z / math.sqrt(2)))


  def _trafego(n=5000):
      r = _rng('trafego')
      canais = r.choice(['app', 'web', 'agencia', 'parceiro'], n, p=[0.55, 0.3, 0.142, 0.008])
      return [{'id': i, 'valor': round(math.exp(r.normal(6, 1)), 2), 'itens': 1 + int(r.poisson(3)),
               'canal': str(canais[i]), 'score_base': float(r.rand())} for i in range(n)]


  TRAFEGO = _trafego()


  def modelo_atual(req):
      return {'decisao': 'aprova' if req['score_base'] > 0.3 else 'nega', 'ms': 18 + 2 * req['itens']}


  # O canal parceiro nunca apareceu nos dados de treino do candidato.
  PESO_CANAL = {'app': 0.02, 'web': -0.03, 'agencia': 0.0}


  def modelo_candidato(req):
      escore = req['score_base'] + PESO_CANAL[req['canal']]
      ms = 25 + 4 * req['itens'] + (90 if req['itens'] >= 8 else 0)
      return {'decisao': 'aprova' if escore > 0.32 else 'nega', 'ms': ms}


  TRAFEGO_POR_MIN = 600
  TAXA_ERRO_BASE = 0.005
`;

/** O portão de erros, refeito à parte para as checagens do canário e da rampa. */
const REF_PORTAO = py`
  ${REF}
  def _reprova(e_c, n_c, e_k, n_k):
      p = (e_c + e_k) / (n_c + n_k)
      return e_c / n_c - e_k / n_k > 3 * math.sqrt(p * (1 - p) * (1 / n_c + 1 / n_k))
`;

/**
 * Checks mostly recompute answers with their own code, so solution and reference must consume
 * random draws in the same order, canary before control. `_reprova` needs no guard for zero
 * errors, because 0 > 0 is false and the stage passes. `JSON.stringify` output doubles as a Python
 * literal only while the data holds numbers, strings, arrays and objects; `true` or `null` would
 * be undefined names. Worked figures: a 5% canary gets 30 requests a minute, so falling at minute
 * 15 costs 450 × 0.01 = 4.5 extra errors; a ramp stopped at 25% has served 180 + 900 + 4500 =
 * 5580.
 */
export default montarProjeto({
  prefixo: 'pdep',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Quem vê qual modelo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um modelo novo, o candidato, passou na validação e precisa chegar à produção sem
          causar estrago. Você vai decidir quem vê qual modelo, rodar o candidato em sombra, medir quanto um canário demora
          a achar um defeito e montar uma rampa com rollback. Depois vem a pergunta do negócio: o tamanho de um teste A/B,
          dois jeitos de estragá-lo e um bandit que aprende enquanto testa. O tráfego, os modelos e as conversões são
          simulados. <code>hashlib</code>, <code>math</code> e <code>np</code> já estão importados.
        </p>
        <p>
          <strong>Esta etapa:</strong> cada usuário tem que cair sempre no mesmo grupo, em qualquer servidor, sem que
          ninguém guarde uma lista. Um hash resolve. Escreva:
        </p>
        <ul>
          <li>
            <strong><code>balde(usuario, experimento)</code></strong>: monta o texto com o experimento, dois-pontos e o
            usuário (<code>'modelo-v2:42'</code>), calcula o SHA-256 dele em UTF-8, lê os 8 primeiros dígitos hexadecimais
            como um inteiro e devolve o resto da divisão por 10.000;
          </li>
          <li>
            <strong><code>grupo(usuario, experimento, pct)</code></strong>: <code>'B'</code> se o balde é menor que
            <code>pct * 100</code>, senão <code>'A'</code>. Com <code>pct</code> 5, ficam em B os baldes de 0 a 499.
          </li>
        </ul>
        <p>
          Se criar uma função auxiliar, chame-a de <code>sha8</code>, por exemplo, e não de <code>hash</code>, que já é uma
          função do Python.
        </p>
        <p>Com os usuários de 0 a 19.999 e o experimento <code>'modelo-v2'</code>, crie, sem arredondar:</p>
        <ul>
          <li>
            <strong><code>frac_b</code></strong>: um dicionário que leva cada <code>pct</code> (os inteiros 1, 5, 25 e 50)
            à fração dos usuários em B, de 0 a 1;
          </li>
          <li>
            <strong><code>so_entram</code></strong>: se todo usuário que está em B a 5% continua em B a 25%;
          </li>
          <li>
            <strong><code>sobreposicao</code></strong>: dos que estão em B a 50%, a fração que também está em B, a 50%, no
            experimento <code>'layout-novo'</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        print(hashlib.sha256('modelo-v2:42'.encode('utf-8')).hexdigest()[:8])
      `,
      codigo: py`
        def balde(usuario, experimento):
            digitos = hashlib.sha256(f'{experimento}:{usuario}'.encode('utf-8')).hexdigest()
            return int(digitos[:8], 16) % 10_000


        def grupo(usuario, experimento, pct):
            return 'B' if balde(usuario, experimento) < pct * 100 else 'A'


        USUARIOS = range(20_000)
        _b = {u: balde(u, 'modelo-v2') for u in USUARIOS}
        frac_b = {p: sum(b < p * 100 for b in _b.values()) / len(USUARIOS) for p in (1, 5, 25, 50)}
        so_entram = all(b < 2500 for b in _b.values() if b < 500)
        _em_b = [u for u in USUARIOS if _b[u] < 5000]
        sobreposicao = sum(grupo(u, 'layout-novo', 50) == 'B' for u in _em_b) / len(_em_b)
        print(frac_b, so_entram, round(sobreposicao, 4))
      `,
      dica: "O balde é int(hashlib.sha256(f'{experimento}:{usuario}'.encode()).hexdigest()[:8], 16) % 10_000. Como ele não depende de pct, subir pct só acrescenta usuários.",
      verificacao: py`
        ${REF}
        _balde = lambda u, e: int(hashlib.sha256(f'{e}:{u}'.encode()).hexdigest()[:8], 16) % 10_000
        _checar('as frações batem com o pedido, a menos de meio ponto',
                lambda: all(abs(frac_b[p] - p / 100) < 0.005 for p in (1, 5, 25, 50)))
        _checar('o mesmo usuário cai sempre no mesmo grupo', lambda: grupo(123, 'x', 30) == grupo(123, 'x', 30))
        _checar('subir a rampa só acrescenta usuários', lambda: so_entram == True)
        _checar('experimentos diferentes sorteiam independente', lambda: abs(sobreposicao - 0.5) < 0.02)
        _checar('balde confere: o usuário 42 tem o balde 3.390 em modelo-v2, e outro em outro experimento',
                lambda: all(balde(u, e) == _balde(u, e) for u in (0, 42, 19_999) for e in ('modelo-v2', 'x')))
        _checar('grupo confere: B abaixo de pct × 100, A dali em diante',
                lambda: all(grupo(u, 'x', _balde(u, 'x') // 100) == 'A'
                            and grupo(u, 'x', _balde(u, 'x') // 100 + 1) == 'B' for u in range(500)))
        _checar('frac_b e sobreposicao conferem: saem da contagem, e a sobreposição só olha quem está em B no modelo-v2',
                lambda: all(_perto(frac_b[p], n / 20_000, 1e-4) for p, n in [(1, 195), (5, 1000), (25, 4977), (50, 10_015)])
                and _perto(sobreposicao, 0.49456, 1e-4))
      `,
    },
    {
      titulo: 'Modo sombra',
      enunciado: html`
        <p>
          Em sombra, o candidato recebe uma cópia do tráfego real. A resposta dele é registrada e nunca usada.
          <code>TRAFEGO</code> é uma lista de 5.000 requisições gravadas, de quatro canais (a chave <code>'canal'</code>).
          <code>modelo_atual(req)</code> e <code>modelo_candidato(req)</code> devolvem um dicionário com a
          <code>'decisao'</code>, <code>'aprova'</code> ou <code>'nega'</code>, e a latência, <code>'ms'</code>. O
          candidato pode levantar uma exceção, e a sombra não pode parar por isso.
        </p>
        <p>
          Escreva <strong><code>sombra(reqs)</code></strong>, que roda os dois modelos em cada requisição e devolve um
          dicionário com estas chaves:
        </p>
        <ul>
          <li><code>'erros'</code>: a fração das requisições em que o candidato levantou uma exceção, qualquer que seja;</li>
          <li><code>'concordancia'</code>: entre as requisições sem exceção, a fração com a mesma decisão;</li>
          <li>
            <code>'p50'</code> e <code>'p99'</code>: cada um é um dicionário com as chaves <code>'atual'</code> e
            <code>'candidato'</code> e esse percentil da latência (<code>np.percentile</code>), só nas requisições sem
            exceção;
          </li>
          <li>
            <code>'erros_por_canal'</code>: um dicionário que leva o canal ao número de exceções, só com os canais que
            tiveram alguma.
          </li>
        </ul>
        <p>Guarde <code>sombra(TRAFEGO)</code> em <strong><code>relatorio</code></strong>, sem arredondar nada.</p>
      `,
      esqueleto: py`
        print(TRAFEGO[0], modelo_atual(TRAFEGO[0]), modelo_candidato(TRAFEGO[0]))
      `,
      codigo: py`
        def sombra(reqs):
            ms = {'atual': [], 'candidato': []}
            erros_por_canal = {}
            iguais = 0
            for req in reqs:
                atual = modelo_atual(req)
                try:
                    candidato = modelo_candidato(req)
                except Exception:
                    erros_por_canal[req['canal']] = erros_por_canal.get(req['canal'], 0) + 1
                    continue
                iguais += atual['decisao'] == candidato['decisao']
                ms['atual'].append(atual['ms'])
                ms['candidato'].append(candidato['ms'])
            return {
                'erros': sum(erros_por_canal.values()) / len(reqs),
                'concordancia': iguais / len(ms['atual']),
                'p50': {nome: float(np.percentile(v, 50)) for nome, v in ms.items()},
                'p99': {nome: float(np.percentile(v, 99)) for nome, v in ms.items()},
                'erros_por_canal': erros_por_canal,
            }


        relatorio = sombra(TRAFEGO)
        print(relatorio)
      `,
      dica: 'Ponha a chamada do candidato num try com except Exception. Se ela falhar, conte o erro no canal e siga com continue. Guarde uma lista de latências para cada modelo.',
      verificacao: py`
        ${REF}
        def _confere(obtido, reqs):
            pares = [(modelo_atual(q), modelo_candidato(q)) for q in reqs if q['canal'] != 'parceiro']
            falhas = len(reqs) - len(pares)
            return (_perto(obtido['erros'], falhas / len(reqs), 1e-4)
                    and dict(obtido['erros_por_canal']) == {'parceiro': falhas}
                    and _perto(obtido['concordancia'], np.mean([a['decisao'] == c['decisao'] for a, c in pares]), 1e-3)
                    and all(_perto(obtido[f'p{q}'][nome], np.percentile([par[i]['ms'] for par in pares], q), 0.5)
                            for q in (50, 99) for i, nome in enumerate(['atual', 'candidato'])))
        _checar('a sombra pegou as exceções, todas do canal parceiro',
                lambda: relatorio['erros'] > 0 and list(dict(relatorio['erros_por_canal'])) == ['parceiro'])
        _checar('os modelos concordam em mais de 90% das decisões', lambda: relatorio['concordancia'] > 0.9)
        _checar('a mediana do candidato é razoável, mas o p99 piora muito',
                lambda: relatorio['p50']['candidato'] < 50
                and relatorio['p99']['candidato'] > 2 * relatorio['p99']['atual'])
        _checar('relatorio confere: erros sobre todas as requisições, concordância e latências só nas sem exceção',
                lambda: _confere(relatorio, TRAFEGO))
        _outra = [q for q in TRAFEGO if q['id'] < 1000 or q['canal'] == 'parceiro']
        _checar('sombra confere com outra lista de requisições, em que as exceções pesam mais',
                lambda: _confere(sombra(_outra), _outra))
      `,
    },
    {
      titulo: 'Quanto tempo o canário leva',
      enunciado: html`
        <p>
          No canário, uma fração <code>f</code> do tráfego real vai para o candidato. O resto, o controle, fica no modelo
          atual. O serviço recebe <code>TRAFEGO_POR_MIN</code> requisições por minuto (600), e o modelo atual falha com a
          taxa <code>TAXA_ERRO_BASE</code> (0,5%). A cada minuto, comparam-se as taxas de erro <em>acumuladas</em>:
        </p>
        <p>z = (taxa do canário − taxa do controle) / √(p·(1 − p)·(1/n<sub>c</sub> + 1/n<sub>k</sub>))</p>
        <p>
          Aqui, n<sub>c</sub> e n<sub>k</sub> são as requisições acumuladas do canário e do controle, e p é a taxa de erro
          dos dois juntos. O canário cai quando z &gt; 3. Enquanto p for 0, não há o que testar.
        </p>
        <p>
          Escreva <strong><code>detectar(f, taxa_nova, semente, max_min=240)</code></strong>. Cada chamada cria o seu
          <code>np.random.RandomState(semente)</code>. Em cada minuto, contado a partir de 1, o canário recebe
          <code>round(TRAFEGO_POR_MIN * f)</code> requisições. Sorteie com <code>binomial</code> os erros desse minuto:
          primeiro os do canário, depois os do controle. A função devolve uma tupla: o minuto da queda e os erros a mais até
          ali, n<sub>c</sub> × (<code>taxa_nova</code> − <code>TAXA_ERRO_BASE</code>). Se o canário não cai, devolve
          <code>max_min</code> e os erros a mais do período todo.
        </p>
        <p>Com as sementes de 0 a 99, crie três dicionários, de chaves 0.01, 0.05 e 0.25 (os valores de <code>f</code>):</p>
        <ul>
          <li>
            <strong><code>sutil</code></strong> (<code>taxa_nova</code> de 1,5%) e <strong><code>grave</code></strong>
            (30%): cada valor é um dicionário com <code>'minutos'</code> e <code>'erros_a_mais'</code>, as medianas das 100
            sementes;
          </li>
          <li>
            <strong><code>alarme_falso</code></strong>: a fração das sementes em que um candidato sem bug (0,5%) cai antes
            do minuto 240.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def detectar(f, taxa_nova, semente, max_min=240):
            rng = np.random.RandomState(semente)
            no_canario = round(TRAFEGO_POR_MIN * f)
            no_controle = TRAFEGO_POR_MIN - no_canario
            erros_c = erros_k = 0
            for minuto in range(1, max_min + 1):
                erros_c += rng.binomial(no_canario, taxa_nova)
                erros_k += rng.binomial(no_controle, TAXA_ERRO_BASE)
                n_c, n_k = minuto * no_canario, minuto * no_controle
                p = (erros_c + erros_k) / (n_c + n_k)
                if p > 0:
                    z = (erros_c / n_c - erros_k / n_k) / math.sqrt(p * (1 - p) * (1 / n_c + 1 / n_k))
                    if z > 3:
                        break
            return minuto, n_c * (taxa_nova - TAXA_ERRO_BASE)


        FRACOES = (0.01, 0.05, 0.25)


        def resumo(taxa_nova):
            medianas = {}
            for f in FRACOES:
                minutos, erros = np.median([detectar(f, taxa_nova, s) for s in range(100)], axis=0)
                medianas[f] = {'minutos': float(minutos), 'erros_a_mais': float(erros)}
            return medianas


        sutil = resumo(0.015)
        grave = resumo(0.30)
        alarme_falso = {f: float(np.mean([detectar(f, TAXA_ERRO_BASE, s)[0] < 240 for s in range(100)]))
                        for f in FRACOES}
        print(sutil, grave, alarme_falso)
      `,
      dica: 'O canário recebe round(TRAFEGO_POR_MIN * f) requisições por minuto, e o controle, o resto. rng.binomial(n, taxa) dá os erros de n requisições. Acumule requisições e erros dos dois lados e teste z ao fim de cada minuto.',
      verificacao: py`
        ${REF_PORTAO}
        def _detectar(f, taxa, semente, limite):
            r, c, erros = np.random.RandomState(semente), round(600 * f), np.zeros(2)
            for m in range(1, limite + 1):
                erros += r.binomial(c, taxa), r.binomial(600 - c, 0.005)
                if _reprova(erros[0], m * c, erros[1], m * (600 - c)):
                    break
            return m, m * c * (taxa - 0.005)
        _canarios = ${JSON.stringify(medidas.canarios)}
        _checar('com bug sutil, o canário de 1% leva bem mais tempo que o de 25%',
                lambda: sutil[0.01]['minutos'] > 5 * sutil[0.25]['minutos'])
        _checar('mas causa menos erros a mais até ser derrubado',
                lambda: sutil[0.01]['erros_a_mais'] < sutil[0.25]['erros_a_mais'])
        _checar('com bug grave, todos derrubam em poucos minutos',
                lambda: all(v['minutos'] <= 2 for v in grave.values()))
        _checar('e o canário pequeno limita o estrago do bug grave',
                lambda: grave[0.01]['erros_a_mais'] < grave[0.25]['erros_a_mais'] / 10)
        _checar('mesmo com z > 3, olhar a cada minuto derruba alguns candidatos sem bug',
                lambda: all(0 < v < 0.2 for v in dict(alarme_falso).values()))
        _checar('detectar confere: contagens acumuladas e, em cada minuto, o canário sorteado antes do controle',
                lambda: all(np.allclose(detectar(f, 0.015, s, 20), _detectar(f, 0.015, s, 20), atol=0.06)
                            for f in (0.01, 0.25) for s in range(5)))
        _checar('o sinal de z confere: um canário que erra menos que o controle não cai',
                lambda: detectar(0.25, 0.0, 0)[0] == 240)
        _checar('sutil e grave conferem: são as medianas das 100 sementes',
                lambda: all(np.allclose([d[c['fracao']][k] for d in (sutil, grave) for k in ('minutos', 'erros_a_mais')],
                                        [c['minutos'], c['sutil'], 1, c['grave']], rtol=0.1) for c in _canarios))
        _checar('alarme_falso confere nas três frações',
                lambda: all(_perto(alarme_falso[c['fracao']], c['alarmeFalso'], 0.025) for c in _canarios))
      `,
    },
    {
      titulo: 'A rampa com portões',
      enunciado: html`
        <p>
          A rampa leva o candidato pelos <code>ESTAGIOS</code>, 30 minutos em cada um. No fim do estágio há dois portões
          (<em>guardrails</em>), e basta falhar em um para haver rollback, a volta ao modelo atual:
        </p>
        <ol>
          <li><strong>Latência:</strong> o p99 do candidato passa de 200 ms.</li>
          <li>
            <strong>Erros:</strong> o z da etapa anterior passa de 3, agora só com as contagens <em>do próprio estágio</em>.
            Sorteie os erros do candidato com um só <code>binomial(n, taxa)</code>, em que n são as requisições dele nos 30
            minutos. Depois, com outro, os do controle. Sem erro nenhum, o estágio passa. Em 100% não há controle, e só vale o
            portão da latência.
          </li>
        </ol>
        <p>
          Escreva <strong><code>rampa(taxa, p99, semente=0)</code></strong>, com um só
          <code>np.random.RandomState(semente)</code> por chamada. <code>taxa</code> é a taxa de erro do candidato, e
          <code>p99</code> é uma função: recebe a fração <code>f</code> e devolve a latência em ms. Devolva uma tupla com o
          último estágio alcançado (a fração), <code>'completo'</code> ou <code>'rollback'</code>, e o total de requisições
          que o candidato atendeu, incluindo as do estágio em que caiu.
        </p>
        <p>Crie <strong><code>rampas</code></strong>, um dicionário com o resultado de cada candidato, na semente 0:</p>
        <ul>
          <li><code>'bom'</code>: 0,5% de erros e p99 de 120 ms;</li>
          <li><code>'sutil'</code>: 0,8% de erros e p99 de 120 ms;</li>
          <li>
            <code>'lento'</code>: 0,5% de erros e p99 de <code>120 + 500 * max(0, f - 0.3)</code> ms. O cluster dele satura
            com mais de 30% do tráfego.
          </li>
        </ul>
        <p>Depois, rode o sutil com outras sementes. A rampa o pega sempre?</p>
      `,
      ...continuar(
        py`
          ESTAGIOS = [0.01, 0.05, 0.25, 0.5, 1.0]
        `,
        py`
          def rampa(taxa, p99, semente=0):
              rng = np.random.RandomState(semente)
              servidas = 0
              for f in ESTAGIOS:
                  n_c = round(TRAFEGO_POR_MIN * f) * 30
                  n_k = TRAFEGO_POR_MIN * 30 - n_c
                  servidas += n_c
                  if p99(f) > 200:
                      return f, 'rollback', servidas
                  if n_k == 0:
                      continue
                  erros_c = rng.binomial(n_c, taxa)
                  erros_k = rng.binomial(n_k, TAXA_ERRO_BASE)
                  p = (erros_c + erros_k) / (n_c + n_k)
                  if p > 0:
                      z = (erros_c / n_c - erros_k / n_k) / math.sqrt(p * (1 - p) * (1 / n_c + 1 / n_k))
                      if z > 3:
                          return f, 'rollback', servidas
              return 1.0, 'completo', servidas


          rampas = {
              'bom': rampa(0.005, lambda f: 120),
              'sutil': rampa(0.008, lambda f: 120),
              'lento': rampa(0.005, lambda f: 120 + 500 * max(0, f - 0.3)),
          }
          print(rampas)
        `,
      ),
      dica: 'Num estágio, o candidato atende round(600 * f) * 30 requisições, e o controle, o que falta para 18.000. Em 100% não sobra controle para comparar os erros: aplique só o portão do p99.',
      verificacao: py`
        ${REF_PORTAO}
        def _rampa(taxa, semente):
            r, total = np.random.RandomState(semente), 0
            for f, n in [(0.01, 180), (0.05, 900), (0.25, 4500), (0.5, 9000)]:
                total += n
                if _reprova(r.binomial(n, taxa), n, r.binomial(18_000 - n, 0.005), 18_000 - n):
                    return f, 'rollback', total
            return 1.0, 'completo', total + 18_000
        _rampas = ${JSON.stringify(medidas.rampas)}
        _fim = lambda resultado: (round(float(resultado[0]), 6), resultado[1])
        _checar('o bom chega a 100%', lambda: _fim(rampas['bom']) == (1.0, 'completo'))
        _checar('o lento só cai em 50%, quando o cluster satura', lambda: _fim(rampas['lento']) == (0.5, 'rollback'))
        _checar('o sutil cai antes de 100%', lambda: rampas['sutil'][1] == 'rollback' and rampas['sutil'][0] < 1.0)
        _checar('rampas confere: as requisições atendidas incluem as do estágio da queda',
                lambda: all(_perto(rampas[nome][2], r['servidas']) for nome, r in _rampas.items()))
        _checar('rampa confere em outras sementes: cada estágio é julgado só pelas suas contagens, com um só binomial de cada lado',
                lambda: all(_fim(rampa(0.008, lambda f: 120, s)) == _fim(_rampa(0.008, s)) for s in range(20)))
        _checar('o portão da latência vale também em 100%',
                lambda: _fim(rampa(0.005, lambda f: 250 if f == 1 else 120)) == (1.0, 'rollback'))
      `,
    },
    {
      titulo: 'Quantos usuários um A/B precisa',
      enunciado: html`
        <p>
          Os portões protegem do que quebra. Saber se o modelo novo melhora o negócio pede um teste A/B, e o tamanho dele se
          calcula antes. Para ver a conversão subir de p para p₂ = p + mde (o <em>menor efeito detectável</em>), cada braço,
          isto é, cada grupo, precisa de:
        </p>
        <p>n = (z<sub>1 − α/2</sub> + z<sub>poder</sub>)² · (p·(1 − p) + p₂·(1 − p₂)) / mde²</p>
        <p>O primeiro z é 1.959964, para α = 5%. O segundo é 0.841621, para 80% de poder. Crie:</p>
        <ul>
          <li>
            <strong><code>n_por_braco(p, mde, alfa=0.05, poder=0.8)</code></strong>: esse n, arredondado para cima. Basta
            funcionar com estes valores de <code>alfa</code> e de <code>poder</code>;
          </li>
          <li>
            <strong><code>tamanhos</code></strong>: um dicionário que leva cada mde (0.0025, 0.005 e 0.01) ao n, com p = 0.10;
          </li>
          <li>
            <strong><code>dias</code></strong>: com as mesmas chaves, os dias de teste, arredondados para cima. Chegam 20.000
            usuários novos por dia, metade para cada braço.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        Z = {0.05: 1.959964, 0.8: 0.841621}


        def n_por_braco(p, mde, alfa=0.05, poder=0.8):
            p2 = p + mde
            return math.ceil((Z[alfa] + Z[poder]) ** 2 * (p * (1 - p) + p2 * (1 - p2)) / mde ** 2)


        tamanhos = {mde: n_por_braco(0.10, mde) for mde in (0.0025, 0.005, 0.01)}
        dias = {mde: math.ceil(n / 10_000) for mde, n in tamanhos.items()}
        print(tamanhos, dias)
      `,
      dica: 'math.ceil arredonda para cima. Para conferir: metade do mde deve multiplicar n por cerca de 4.',
      verificacao: py`
        ${REF}
        _tamanhos = ${JSON.stringify(medidas.tamanhos)}
        _checar('meio ponto sobre 10% pede uns 58 mil por braço', lambda: 57_000 < tamanhos[0.005] < 59_000)
        _checar('metade do efeito pede quase 4 vezes mais gente', lambda: 3.7 < tamanhos[0.0025] / tamanhos[0.005] < 4.1)
        _checar('um quarto de ponto leva mais de 3 semanas', lambda: dias[0.0025] > 21)
        _checar('n_por_braco e tamanhos conferem com a fórmula',
                lambda: _perto(n_por_braco(0.02, 0.004) / 21_106, 1, 0.002)
                and all(tamanhos[t['mde']] == t['porBraco'] for t in _tamanhos))
        _checar('dias confere: 10.000 usuários por dia em cada braço, arredondando para cima',
                lambda: all(dias[t['mde']] == t['dias'] for t in _tamanhos))
      `,
    },
    {
      titulo: 'A unidade de randomização',
      enunciado: html`
        <p>
          Cada usuário faz várias requisições, e uns convertem muito mais que outros. Isso muda a análise? Descubra com 300
          testes A/A: os dois braços têm o mesmo modelo, e toda diferença significativa é um alarme falso. O teste de número
          <code>s</code>, de 0 a 299, cria um <code>np.random.RandomState(s)</code> e sorteia estes vetores, nesta ordem:
        </p>
        <ol>
          <li>quantas requisições faz cada um dos 2.000 usuários: <code>1 + poisson(9, 2000)</code>;</li>
          <li>a taxa de conversão de cada usuário: <code>beta(0.5, 4.5, 2000)</code>, que tem média de 10%;</li>
          <li>
            um <code>rand</code> por requisição, primeiro as do usuário 0, depois as do 1, e assim por diante. Ela converte se
            ele fica abaixo da taxa do dono;
          </li>
          <li>o braço: um <code>rand</code> por requisição ou por usuário, conforme a análise. Abaixo de 0,5, é B.</li>
        </ol>
        <p>São três análises, e o alarme é sempre |z| &gt; 1,96:</p>
        <ul>
          <li>
            <code>'por requisicao'</code>: sorteia o braço de cada requisição e compara a conversão das requisições de B com a
            das de A, pelo z de duas proporções da etapa 3;
          </li>
          <li>
            <code>'usuario, analise por requisicao'</code>: sorteia o braço de cada usuário e faz a mesma conta, como se as
            requisições fossem independentes;
          </li>
          <li>
            <code>'usuario, analise por usuario'</code>: sorteia o braço de cada usuário, calcula a taxa observada dele
            (conversões ÷ requisições) e compara as médias dessas taxas: z = (média<sub>B</sub> − média<sub>A</sub>) /
            √(var<sub>B</sub>/n<sub>B</sub> + var<sub>A</sub>/n<sub>A</sub>), com <code>ddof=1</code> e n em usuários.
          </li>
        </ul>
        <p>
          Escreva <strong><code>falsos_positivos(analise)</code></strong>, que devolve a fração dos 300 testes com alarme, e
          crie <strong><code>fp</code></strong>, um dicionário que leva cada um dos três nomes a essa fração. São 18 milhões
          de requisições: use vetores, e não um laço sobre elas.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def _z_prop(x1, n1, x2, n2):
            p = (x1 + x2) / (n1 + n2)
            return (x1 / n1 - x2 / n2) / math.sqrt(p * (1 - p) * (1 / n1 + 1 / n2))


        def falsos_positivos(analise, testes=300):
            alarmes = 0
            for s in range(testes):
                rng = np.random.RandomState(s)
                requisicoes = 1 + rng.poisson(9, 2000)
                taxas = rng.beta(0.5, 4.5, 2000)
                dono = np.repeat(np.arange(2000), requisicoes)
                converteu = rng.rand(len(dono)) < taxas[dono]
                if analise == 'por requisicao':
                    em_b = rng.rand(len(dono)) < 0.5
                else:
                    usuario_em_b = rng.rand(2000) < 0.5
                    em_b = usuario_em_b[dono]

                if analise in ('por requisicao', 'usuario, analise por requisicao'):
                    z = _z_prop((converteu & em_b).sum(), em_b.sum(), (converteu & ~em_b).sum(), (~em_b).sum())
                else:
                    observada = np.bincount(dono, weights=converteu) / requisicoes
                    b, a = observada[usuario_em_b], observada[~usuario_em_b]
                    z = (b.mean() - a.mean()) / math.sqrt(b.var(ddof=1) / len(b) + a.var(ddof=1) / len(a))
                if abs(z) > 1.96:
                    alarmes += 1
            return alarmes / testes


        fp = {analise: falsos_positivos(analise)
              for analise in ('por requisicao', 'usuario, analise por requisicao', 'usuario, analise por usuario')}
        print(fp)
      `,
      dica: 'Sorteie vetores inteiros, na ordem do enunciado. dono = np.repeat(np.arange(2000), requisicoes) diz de quem é cada requisição, e taxas[dono], a taxa dela. A taxa observada de cada usuário é np.bincount(dono, weights=converteu) / requisicoes.',
      verificacao: py`
        ${REF}
        _trocadas = 'usuario, analise por requisicao'
        _checar('sortear e analisar por requisição fica perto de 5%', lambda: 0.02 < fp['por requisicao'] < 0.08)
        _checar('sortear por usuário e analisar por requisição dispara bem mais', lambda: fp[_trocadas] > 0.15)
        _checar('analisar na unidade sorteada volta para perto de 5%',
                lambda: 0.02 < fp['usuario, analise por usuario'] < 0.08)
        _checar('falsos_positivos confere: com as unidades trocadas, dá cerca de 22%, o valor que está em fp',
                lambda: _perto(fp[_trocadas], 0.22, 0.06) and _perto(falsos_positivos(_trocadas), fp[_trocadas], 0.005))
        _checar('a análise por usuário confere: usa as taxas observadas, com os sorteios na ordem do enunciado',
                lambda: _perto(fp['usuario, analise por usuario'], ${medidas.falsosPositivos.porUsuario}, 0.012))
      `,
    },
    {
      titulo: 'O desbalanceamento da amostra',
      enunciado: html`
        <p>
          Um A/B foi planejado meio a meio. O modelo novo converte igual ao atual, mas demora mais. Em alguns celulares
          lentos, a página expira antes de a visita ser registrada, e esses usuários somem do log do braço B. Simule 100.000
          usuários com um <code>np.random.RandomState(42)</code> e quatro chamadas de <code>rand(100_000)</code>, nesta ordem:
        </p>
        <ol>
          <li>o celular é lento se o sorteio fica abaixo de 0,2;</li>
          <li>o usuário vai para B se fica abaixo de 0,5;</li>
          <li>ele converte se fica abaixo de 0,06, com celular lento, ou de 0,11, com os outros;</li>
          <li>ele some do log se fica abaixo de 0,12, mas só se tem celular lento e está em B.</li>
        </ol>
        <p>Só com quem ficou no log, e sem arredondar, crie:</p>
        <ul>
          <li><strong><code>n_a</code></strong> e <strong><code>n_b</code></strong>: quantos usuários há em cada braço;</li>
          <li>
            <strong><code>conv</code></strong>: um dicionário com a taxa de conversão de <code>'A'</code> e a de
            <code>'B'</code>, de 0 a 1;
          </li>
          <li><strong><code>lift_aparente</code></strong>: a conversão de B menos a de A;</li>
          <li>
            <strong><code>srm(n_a, n_b, esperado=0.5)</code></strong>: o p-valor bilateral do teste de que B tem a fração
            esperada dos usuários. Com n = n_a + n_b, z = (n_b/n − esperado) / √(esperado·(1 − esperado)/n). A função
            <code>phi(z)</code>, a probabilidade acumulada da normal, já existe;
          </li>
          <li><strong><code>p_srm</code></strong>: o resultado de <code>srm(n_a, n_b)</code>.</li>
        </ul>
        <p>SRM vem de <em>sample ratio mismatch</em>: os braços não têm a proporção que o sorteio prometia.</p>
      `,
      esqueleto: '',
      codigo: py`
        rng = np.random.RandomState(42)
        lento = rng.rand(100_000) < 0.2
        em_b = rng.rand(100_000) < 0.5
        converteu = rng.rand(100_000) < np.where(lento, 0.06, 0.11)
        sumiu = em_b & lento & (rng.rand(100_000) < 0.12)

        log = {'A': converteu[~em_b], 'B': converteu[em_b & ~sumiu]}
        n_a, n_b = len(log['A']), len(log['B'])
        conv = {braco: float(conversoes.mean()) for braco, conversoes in log.items()}
        lift_aparente = conv['B'] - conv['A']


        def srm(n_a, n_b, esperado=0.5):
            n = n_a + n_b
            z = (n_b / n - esperado) / math.sqrt(esperado * (1 - esperado) / n)
            return 2 * (1 - phi(abs(z)))


        p_srm = srm(n_a, n_b)
        print(n_a, n_b, conv, round(lift_aparente, 5), p_srm)
      `,
      dica: 'A máscara de quem some é em_b & lento & (rng.rand(100_000) < 0.12), sorteada depois da conversão. O p-valor é 2 * (1 - phi(abs(z))).',
      verificacao: py`
        ${REF}
        _checar('o braço B perdeu usuários', lambda: n_b < n_a)
        _checar('o SRM acusa com folga', lambda: p_srm < 0.001)
        _checar('e um modelo igual parece melhor', lambda: lift_aparente > 0)
        _checar('n_a e n_b conferem: os quatro sorteios na ordem pedida, sem quem sumiu',
                lambda: (n_a, n_b) == (${medidas.srm.emA}, ${medidas.srm.emB}))
        _checar('conv e lift_aparente conferem: só contam os usuários do log',
                lambda: _perto(conv['A'], 0.10045, 1e-4) and _perto(conv['B'], 0.10118, 1e-4)
                and _perto(lift_aparente, 0.00073, 1e-4))
        _checar('srm e p_srm conferem: o teste é bilateral e usa a fração esperada',
                lambda: _perto(srm(10_040, 9_960), 0.5716, 1e-3) and _perto(srm(8_950, 1_050, 0.1), 0.0956, 1e-3)
                and _perto(p_srm, 1.15e-6, 1e-7))
      `,
    },
    {
      titulo: 'Bandit contra A/B',
      enunciado: html`
        <p>
          Três versões de um modelo de recomendação convertem 10%, 10,5% e 11,5% (<code>TAXAS</code>), mas o experimento não
          sabe disso. Chegam 60.000 usuários, em 120 lotes de 500. Compare duas estratégias:
        </p>
        <ul>
          <li><code>'fixo'</code>: um terço de cada lote para cada versão, do começo ao fim (167, 167 e 166 usuários);</li>
          <li>
            <code>'thompson'</code>: para <em>cada usuário</em>, sorteie um valor de cada versão, da distribuição Beta(1 +
            conversões, 1 + fracassos), com as contagens dela até o lote anterior. O usuário vai para a versão do maior valor.
          </li>
        </ul>
        <p>
          Escreva <strong><code>simular(estrategia, semente)</code></strong>, com um
          <code>np.random.RandomState(semente)</code> por chamada. Em cada lote, escolha as versões, sorteie as conversões e
          atualize as contagens. São 1,2 milhão de usuários nas 20 sementes: sorteie o lote inteiro de uma vez, e não um usuário
          por vez. Devolva um dicionário com:
        </p>
        <ul>
          <li>
            <code>'perdidas'</code>: as conversões perdidas, em valor esperado, por não mandar todos para a melhor versão. É a
            soma, sobre os usuários, de 0,115 menos a taxa real da versão que cada um recebeu;
          </li>
          <li><code>'trafego'</code>: uma lista com a fração dos usuários que cada versão recebeu, na ordem de <code>TAXAS</code>.</li>
        </ul>
        <p>Com as sementes de 0 a 19, crie:</p>
        <ul>
          <li>
            <strong><code>comparacao</code></strong>: um dicionário que leva <code>'fixo'</code> e <code>'thompson'</code> à
            média de <code>'perdidas'</code>;
          </li>
          <li>
            <strong><code>trafego_thompson</code></strong>: uma lista com a fração média de cada versão no Thompson.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          TAXAS = np.array([0.10, 0.105, 0.115])
        `,
        py`
          def simular(estrategia, semente, n=60000, lote=500):
              rng = np.random.RandomState(semente)
              conversoes, fracassos, usuarios = np.zeros(3), np.zeros(3), np.zeros(3)
              for _ in range(n // lote):
                  if estrategia == 'fixo':
                      versao = np.arange(lote) % 3
                  else:
                      versao = rng.beta(1 + conversoes, 1 + fracassos, size=(lote, 3)).argmax(axis=1)
                  converteu = rng.rand(lote) < TAXAS[versao]
                  conversoes += np.bincount(versao[converteu], minlength=3)
                  fracassos += np.bincount(versao[~converteu], minlength=3)
                  usuarios += np.bincount(versao, minlength=3)
              return {'perdidas': float((usuarios * (TAXAS.max() - TAXAS)).sum()), 'trafego': (usuarios / n).tolist()}


          rodadas = {e: [simular(e, s) for s in range(20)] for e in ('fixo', 'thompson')}
          comparacao = {e: float(np.mean([r['perdidas'] for r in rodadas[e]])) for e in rodadas}
          trafego_thompson = np.mean([r['trafego'] for r in rodadas['thompson']], axis=0).tolist()
          print(comparacao, [round(f, 3) for f in trafego_thompson])
        `,
      ),
      dica: 'rng.beta(1 + conversoes, 1 + fracassos, size=(500, 3)) dá uma linha por usuário do lote, e argmax(axis=1), a versão dele. Sorteie as conversões com rng.rand(500) < TAXAS[versao] e some as contagens com np.bincount(..., minlength=3).',
      verificacao: py`
        ${REF}
        def _coerente(perdidas, trafego):
            return (_perto(sum(trafego), 1, 0.002)
                    and _perto(perdidas, 60_000 * (0.015 * trafego[0] + 0.01 * trafego[1]), 1.5))
        def _uma_rodada():
            r = simular('thompson', 0)
            # Com um sorteio por usuário, as contagens não saem todas em múltiplos do lote.
            return _coerente(r['perdidas'], r['trafego']) and any(round(60_000 * f) % 500 for f in r['trafego'])
        # Com 10% de conversão, a Beta quase não muda se os fracassos derem lugar a todos os usuários. Com 95%, muda.
        def _parametros_da_beta():
            global TAXAS
            antes, TAXAS = TAXAS, np.array([0.8, 0.85, 0.95])
            try:
                na_melhor = simular('thompson', 0)['trafego'][2]
            finally:
                TAXAS = antes
            # Quem escreveu as taxas dentro de simular recebe o resultado de sempre.
            return na_melhor > 0.985 or na_melhor == simular('thompson', 0)['trafego'][2]
        _checar('o A/B/C fixo perde umas 500 conversões em valor esperado', lambda: _perto(comparacao['fixo'], 500, 2))
        _checar('o Thompson perde menos da metade disso', lambda: comparacao['thompson'] < comparacao['fixo'] / 2)
        _checar('e manda a maior parte do tráfego para a melhor versão', lambda: trafego_thompson[2] > 0.6)
        _checar('comparacao confere: o Thompson perde da ordem de 100 conversões, a conta que sai de trafego_thompson',
                lambda: 50 < comparacao['thompson'] < 200 and _coerente(comparacao['thompson'], trafego_thompson))
        _checar('simular confere: um sorteio por usuário, e as perdidas saem do tráfego de cada versão', _uma_rodada)
        _checar('a Beta de cada versão confere: recebe as conversões e os fracassos', _parametros_da_beta)
      `,
    },
  ],
});
