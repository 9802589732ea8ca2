/*
 * Defines a Python practice project on delivery metrics and exports the figures that other
 * material quotes from it. SETUP simulates 26 weeks of deliveries for two teams and leaves them in
 * LOGS. The project's steps then analyse those logs, with later steps calling functions written in
 * earlier ones, such as metricas, lead_times and arredondar, so their order matters. medidas holds
 * literal, mostly rounded results and is not computed from the Python: a change to a seed, a draw
 * or a formula means updating both it and the expected values in the verificacao blocks. For
 * example, the check expects 27.27 weekly deliveries where medidas says 27.3.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo, as figuras e as questões citam do projeto. Os tempos estão em horas. */
export const medidas = {
  times: {
    fluxo: {
      cinco: { entregas: 27.3, lead: 6.4, recuperacao: 1.6, falha: 0.044, retrabalho: 0.042 },
      lead: { media: 9.2, p90: 18, maximo: 116 },
      porEntrega: 1.6,
      emEntregasQueFalharam: 61,
      wip: 2.3,
      falhas: 30,
      tickets: 12,
      falhaPorTicket: 0.018,
      impacto: { falhas: 1.15, horas: 2.1 },
    },
    lotes: {
      cinco: { entregas: 1.7, lead: 117, recuperacao: 17.3, falha: 0.692, retrabalho: 0.409 },
      lead: { media: 122, p90: 196, maximo: 1111 },
      porEntrega: 41,
      emEntregasQueFalharam: 759,
      wip: 30,
      falhas: 18,
      tickets: 14,
      falhaPorTicket: 0.538,
      impacto: { falhas: 0.69, horas: 12.3 },
    },
  },
  etapas: [
    ['extrair dados', 2, 6],
    ['treinar', 3, 2],
    ['avaliar', 1, 4],
    ['revisar o código', 1, 20],
    ['aprovação do comitê', 0.5, 120],
    ['deploy', 0.5, 8],
  ],
  valor: { comComite: 136, semComite: 43, comMetadeDoTrabalho: 131, eficiencia: 0.055 },
  /** As mudanças que o lotes entrega por hora, e o WIP que lhe daria 24 h de lead time. */
  little: { vazao: 0.245, alvo: 5.9 },
  maquiado: { entregas: 4.7, falha: 0.173, retrabalho: 0.148, lead: 117, falhas: 0.69, horas: 12.3 },
  modelos: {
    retreinar: { mediana: 47.6, p90: 66.1, noAno: 1890 },
    rollback: { mediana: 1.5, p90: 3.9, noAno: 75 },
    canario: { mediana: 0.5, p90: 0.9, noAno: 21 },
  },
} as const;

/**
 * Draw order is part of the contract: each conditional draw shifts all later ones. An empty tick
 * uses no draws, and the ticket draw happens only after a failure, because `and` short-circuits.
 * With fim = 4368, 1310 commit gaps are drawn, then commits past the end are cut. A change ships
 * at the first tick at or after its review, so one still unreviewed at the end never enters the
 * log. Weekly ticks allow at most 26 planned deliveries; 18 failures add 18 corrections, giving 44
 * entries. The final sort is needed because a correction can land after the next planned delivery.
 */
const SETUP = py`
  import math
  import zlib

  import numpy as np

  ${RNG}

  def registro(time, semanas=26, p_defeito=0.03):
      """As entregas de um time, em ordem de hora. A ordem dos sorteios fixa todos os números da lição."""
      rng = _rng('registro', time, semanas)
      rapido = time == 'fluxo'
      fim = semanas * 168

      # Um commit a cada 4 h, em média; os 20% de sorteios a mais são para chegar ao fim do período
      commits = np.cumsum(rng.exponential(4, int(fim * 0.25 * 1.2)))
      commits = commits[commits < fim]
      revisao = rng.exponential(6 if rapido else 30, len(commits))
      revisao[rng.rand(len(commits)) < 0.05] *= 5
      revisado_em = commits + revisao

      passo = 4 if rapido else 168
      pendente = np.ones(len(commits), dtype=bool)
      log = []
      for t in map(float, range(passo, fim + 1, passo)):
          vai = pendente & (revisado_em <= t)
          k = int(vai.sum())
          if k == 0:
              continue
          pendente &= ~vai
          falhou = bool((rng.rand(k) < p_defeito).any())
          if rapido:
              demora = 0.5 + 0.5 * math.log2(k + 1) + rng.exponential(0.5)
          else:
              demora = 2 * math.log2(k + 1) + 4 + rng.exponential(3)
          ticket = falhou and rng.rand() < (0.35 if rapido else 0.8)
          log.append({'t': t, 'mudancas': commits[vai].tolist(), 'planejada': True,
                      'falhou': falhou, 'ticket': ticket, 'recuperada_em': t + demora if falhou else None})
          if falhou:
              log.append({'t': t + demora, 'mudancas': [], 'planejada': False,
                          'falhou': False, 'ticket': False, 'recuperada_em': None})
      return sorted(log, key=lambda entrega: entrega['t'])

  LOGS = {'fluxo': registro('fluxo'), 'lotes': registro('lotes')}
`;

/**
 * Steps share Python names, so renaming one breaks later steps. Little's law closes exactly
 * because logged changes are all delivered by fim, making the WIP area equal the summed lead
 * times: commits at 0 and 2 shipped at 4, plus 3 shipped at 8, give 4 + 2 + 5 = 11, and 11 / 10 =
 * 1.1. Use the mean there, not the median. maquiar must copy entries, since LOGS is reused and its
 * 14 tickets are checked afterwards. Its empty deliveries add no lead times but dilute rates: 18 /
 * 26 = 0.692 becomes 18 / 104 = 0.173, while impacto stays unchanged.
 */
export default montarProjeto({
  prefixo: 'pdora',
  setup: SETUP,
  etapas: [
    {
      titulo: 'As cinco métricas',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> dois times entregaram o mesmo tipo de sistema por 26 semanas. O
          <code>fluxo</code> põe em produção, a cada 4 horas, o que já foi revisado. O <code>lotes</code> entrega uma vez por
          semana e demora mais para revisar, porque os seus pedidos de mudança são maiores. Você vai calcular as cinco métricas
          DORA, olhar a cauda do lead time, medir o efeito do tamanho do lote, mapear as esperas, conferir a lei de Little,
          escolher o que conta como falha, maquiar as métricas e recuperar um modelo ruim.
        </p>
        <p>
          Já existem <code>np</code>, <code>math</code> e <code>LOGS</code>, um dicionário que leva o nome do time ao seu log
          simulado. Um log é uma lista de entregas, em ordem de hora, e cada entrega é um dicionário:
        </p>
        <ul>
          <li><code>t</code>: a hora da entrega, contada do começo do período;</li>
          <li><code>mudancas</code>: a lista com a hora do commit de cada mudança que ela leva;</li>
          <li><code>planejada</code>: <code>False</code> se é a correção às pressas que vem depois de uma falha;</li>
          <li><code>falhou</code>: se a entrega falhou (só as planejadas falham);</li>
          <li><code>ticket</code>: se alguém abriu um ticket, um chamado, por causa da falha;</li>
          <li><code>recuperada_em</code>: a hora em que o serviço voltou ao normal, ou <code>None</code> se não houve falha.</li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> escreva <strong><code>metricas(log, semanas=26)</code></strong>, que devolve um dicionário
          com estas chaves. Não arredonde, e dê as taxas como frações de 0 a 1.
        </p>
        <ul>
          <li><code>entregas_por_semana</code>: todas as entregas ÷ <code>semanas</code>;</li>
          <li>
            <code>lead_time_h</code>: a mediana de (hora da entrega − hora do commit), com um valor para cada mudança de cada
            entrega planejada;
          </li>
          <li><code>taxa_de_falha</code>: as planejadas que falharam ÷ as planejadas;</li>
          <li>
            <code>recuperacao_h</code>: a mediana de <code>recuperada_em - t</code> nas que falharam, ou 0.0 se nenhuma falhou;
          </li>
          <li><code>retrabalho</code>: as não planejadas ÷ todas as entregas.</li>
        </ul>
        <p>Depois crie <strong><code>cinco</code></strong>, o dicionário que leva cada time às suas métricas.</p>
      `,
      esqueleto: py`
        print(len(LOGS['fluxo']), len(LOGS['lotes']))
        print(LOGS['lotes'][0])
      `,
      dica: 'As não planejadas são as correções às pressas. Elas contam na frequência e no retrabalho, mas não levam mudanças novas.',
      codigo: py`
        def metricas(log, semanas=26):
            planejadas = [e for e in log if e['planejada']]
            leads = [e['t'] - commit for e in planejadas for commit in e['mudancas']]
            recuperacoes = [e['recuperada_em'] - e['t'] for e in planejadas if e['falhou']]
            return {
                'entregas_por_semana': len(log) / semanas,
                'lead_time_h': float(np.median(leads)),
                'taxa_de_falha': len(recuperacoes) / len(planejadas),
                'recuperacao_h': float(np.median(recuperacoes)) if recuperacoes else 0.0,
                'retrabalho': (len(log) - len(planejadas)) / len(log),
            }

        def arredondar(valores, casas):
            return {nome: round(valor, casas) for nome, valor in valores.items()}

        cinco = {time: metricas(log) for time, log in LOGS.items()}
        for time, valores in cinco.items():
            print(time, arredondar(valores, 3))
      `,
      verificacao: py`
        _checar('o fluxo entrega mais de 10 vezes mais',
                lambda: cinco['fluxo']['entregas_por_semana'] > 10 * cinco['lotes']['entregas_por_semana'])
        _checar('com lead time mais de 10 vezes menor',
                lambda: cinco['lotes']['lead_time_h'] > 10 * cinco['fluxo']['lead_time_h'])
        _checar('e falha menos, se recupera mais rápido e refaz menos',
                lambda: all(cinco['fluxo'][m] < cinco['lotes'][m] for m in ('taxa_de_falha', 'recuperacao_h', 'retrabalho')))
        _chaves = ('entregas_por_semana', 'lead_time_h', 'taxa_de_falha', 'recuperacao_h', 'retrabalho')
        _confere = lambda m, certos: all(abs(m[c] - certo) <= 0.015 * certo for c, certo in zip(_chaves, certos))
        _checar('cinco confere, nas cinco métricas dos dois times',
                lambda: _confere(cinco['fluxo'], (27.27, 6.376, 0.0442, 1.646, 0.0423))
                and _confere(cinco['lotes'], (1.692, 116.83, 0.6923, 17.32, 0.4091)))
        _checar('metricas confere num log de 2 semanas sem nenhuma falha',
                lambda: _confere(metricas([{'t': 10.0, 'mudancas': [1.0, 7.0, 8.0], 'planejada': True,
                                            'falhou': False, 'ticket': False, 'recuperada_em': None}], 2),
                                 (0.5, 3, 0, 0, 0)))
      `,
    },
    {
      titulo: 'A média do lead time engana',
      enunciado: html`
        <p>
          A mediana fala da mudança típica. E as que ficaram esquecidas numa fila de revisão? Escreva
          <strong><code>lead_times(log)</code></strong>, que devolve um array do numpy com o lead time de cada mudança das
          entregas planejadas, na ordem do log e, dentro de uma entrega, na de <code>mudancas</code>.
        </p>
        <p>
          Crie <strong><code>resumo_lead</code></strong>, que leva cada time a um dicionário com <code>media</code>,
          <code>mediana</code>, <code>p90</code> e <code>max</code>, em horas e sem arredondar. O p90 é o valor que 90% das
          mudanças não ultrapassam: use <code>np.percentile</code>.
        </p>
      `,
      esqueleto: '',
      dica: 'np.percentile(leads, 90) dá o p90. Compare a média com a mediana, e o máximo com o p90.',
      codigo: py`
        def lead_times(log):
            return np.array([e['t'] - commit for e in log if e['planejada'] for commit in e['mudancas']])

        resumo_lead = {}
        for time, log in LOGS.items():
            leads = lead_times(log)
            resumo_lead[time] = {'media': float(leads.mean()), 'mediana': float(np.median(leads)),
                                 'p90': float(np.percentile(leads, 90)), 'max': float(leads.max())}
            print(time, arredondar(resumo_lead[time], 1))
      `,
      verificacao: py`
        _checar('a média fica acima da mediana nos dois times',
                lambda: all(resumo_lead[t]['media'] > resumo_lead[t]['mediana'] for t in ('fluxo', 'lotes')))
        _checar('no fluxo, alguma mudança esperou mais de 4 dias', lambda: resumo_lead['fluxo']['max'] > 96)
        _checar('no lotes, alguma esperou mais de 30 dias', lambda: resumo_lead['lotes']['max'] > 720)
        _checar('lead_times confere: um array com as 1.072 mudanças do lotes',
                lambda: np.shape(lead_times(LOGS['lotes'])) == (1072,) and abs(np.mean(lead_times(LOGS['lotes'])) - 122.02) < 0.1)
        _checar('resumo_lead confere, nas quatro medidas dos dois times',
                lambda: all(abs(resumo_lead[t][chave] - certo) < 0.005 * certo
                            for t, certos in (('fluxo', (9.207, 6.376, 18.17, 116.1)), ('lotes', (122.0, 116.8, 195.6, 1110.5)))
                            for chave, certo in zip(('media', 'mediana', 'p90', 'max'), certos)))
      `,
    },
    {
      titulo: 'O tamanho do lote',
      enunciado: html`
        <p>
          Nos dois times, cada mudança tem 3% de chance de trazer um defeito, e basta um defeito para a entrega falhar. Escreva
          <strong><code>lote(k, p=0.03)</code></strong>, que descreve uma entrega de k mudanças num dicionário:
        </p>
        <ul>
          <li><code>falha</code>: a chance de ela falhar, 1 − (1 − p)<sup>k</sup>, como fração e sem arredondar;</li>
          <li>
            <code>passos_bisseccao</code>: quantas entregas de teste acham a mudança culpada, se cada uma descarta metade das
            suspeitas. É log₂ k arredondado para cima, o que dá 0 para k = 1;
          </li>
          <li><code>mudancas_revertidas</code>: k, porque um rollback, a volta à versão anterior, desfaz todas.</li>
        </ul>
        <p>Crie dois dicionários:</p>
        <ul>
          <li><strong><code>tamanho_lote</code></strong>: leva k a <code>lote(k)</code>, para k = 1, 5, 20 e 50;</li>
          <li>
            <strong><code>mudancas_por_entrega</code></strong>: leva cada time ao número médio de mudanças por entrega planejada.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Use math.ceil(math.log2(k)). Depois compare a taxa de falha da etapa 1 com a que lote dá para o tamanho médio de cada time.',
      codigo: py`
        def lote(k, p=0.03):
            return {'falha': 1 - (1 - p) ** k, 'passos_bisseccao': math.ceil(math.log2(k)), 'mudancas_revertidas': k}

        tamanho_lote = {k: lote(k) for k in (1, 5, 20, 50)}
        mudancas_por_entrega = {time: float(np.mean([len(e['mudancas']) for e in log if e['planejada']]))
                                for time, log in LOGS.items()}
        print(tamanho_lote, mudancas_por_entrega)
      `,
      verificacao: py`
        _checar('uma mudança sozinha falha em 3%', lambda: abs(tamanho_lote[1]['falha'] - 0.03) < 1e-9)
        _checar('50 mudanças juntas falham em mais de 75%', lambda: tamanho_lote[50]['falha'] > 0.75)
        _checar('o lotes leva mais de 20 vezes mais mudanças por entrega',
                lambda: mudancas_por_entrega['lotes'] > 20 * mudancas_por_entrega['fluxo'])
        _checar('tamanho_lote confere, nas três chaves de cada k',
                lambda: all(abs(tamanho_lote[k]['falha'] - (1 - 0.97 ** k)) < 0.001
                            and tamanho_lote[k]['passos_bisseccao'] == passos
                            and tamanho_lote[k]['mudancas_revertidas'] == k
                            for k, passos in ((1, 0), (5, 3), (20, 5), (50, 6))))
        _checar('mudancas_por_entrega confere: a média conta só as entregas planejadas',
                lambda: abs(mudancas_por_entrega['fluxo'] - 1.61) < 0.02 and abs(mudancas_por_entrega['lotes'] - 41.23) < 0.1)
        _checar('lote confere com outro p: 2 mudanças de 10% falham em 19%', lambda: abs(lote(2, 0.1)['falha'] - 0.19) < 0.001)
      `,
    },
    {
      titulo: 'Onde o tempo vai',
      enunciado: html`
        <p>
          Uma mudança num modelo passa por seis etapas. Em cada uma, espera numa fila e depois alguém trabalha nela.
          <code>ETAPAS</code> traz as médias, em horas: é uma lista de (nome, trabalho, espera).
        </p>
        <p>
          Escreva <strong><code>fluxo_de_valor(etapas, n=500)</code></strong>, que simula n mudanças. Crie um gerador com semente,
          <code>rng = _rng('valor', len(etapas))</code>. Para cada etapa, na ordem da lista, sorteie primeiro os n tempos de
          trabalho e depois as n esperas, com <code>rng.exponential(media, n)</code>. O total de uma mudança é a soma dos seus
          trabalhos e das suas esperas. Devolva um dicionário, sem arredondar:
        </p>
        <ul>
          <li><code>lead_time_h</code>: a mediana dos n totais;</li>
          <li><code>eficiencia</code>: a mediana das n frações (trabalho da mudança ÷ total da mudança);</li>
          <li><code>gargalo</code>: o nome da etapa cujas esperas sorteadas têm a maior média (no empate, a primeira).</li>
        </ul>
        <p>
          Crie <strong><code>valor</code></strong>, o resultado para <code>ETAPAS</code>, e
          <strong><code>sem_comite</code></strong>, o resultado para uma lista igual, mas com
          <code>('portão automático', 0.5, 1)</code> na posição do comitê. Ninguém trabalha mais depressa: só uma fila encolhe.
        </p>
      `,
      ...continuar(
        py`
          ETAPAS = [
              ('extrair dados', 2, 6),
              ('treinar', 3, 2),
              ('avaliar', 1, 4),
              ('revisar o código', 1, 20),
              ('aprovação do comitê', 0.5, 120),
              ('deploy', 0.5, 8),
          ]
        `,
        py`
          def fluxo_de_valor(etapas, n=500):
              rng = _rng('valor', len(etapas))
              trabalho = np.zeros(n)
              esperas = {}
              for nome, media_trabalho, media_espera in etapas:
                  trabalho += rng.exponential(media_trabalho, n)
                  esperas[nome] = rng.exponential(media_espera, n)
              total = trabalho + sum(esperas.values())
              return {
                  'lead_time_h': float(np.median(total)),
                  'eficiencia': float(np.median(trabalho / total)),
                  'gargalo': max(esperas, key=lambda nome: esperas[nome].mean()),
              }

          valor = fluxo_de_valor(ETAPAS)
          com_portao = [('portão automático', 0.5, 1) if etapa[0] == 'aprovação do comitê' else etapa for etapa in ETAPAS]
          sem_comite = fluxo_de_valor(com_portao)
          print(valor, sem_comite)
        `,
      ),
      dica: 'Acumule o trabalho num np.zeros(n) e guarde as esperas num dicionário de etapa para array. Com ele, o gargalo sai de um max.',
      verificacao: py`
        _checar('o trabalho é menos de 10% do lead time', lambda: valor['eficiencia'] < 0.10)
        _checar('o gargalo é o comitê', lambda: valor['gargalo'] == 'aprovação do comitê')
        _checar('sem ele, o lead time cai a menos da metade', lambda: sem_comite['lead_time_h'] < valor['lead_time_h'] / 2)
        _checar('valor confere: a mediana dos totais e a mediana das frações de trabalho',
                lambda: abs(valor['lead_time_h'] - 135.6) < 0.5 and abs(valor['eficiencia'] - 0.0546) < 0.0006)
        _checar('sem_comite confere, e o gargalo passa a ser a revisão do código',
                lambda: abs(sem_comite['lead_time_h'] - 43.05) < 0.3 and sem_comite['gargalo'] == 'revisar o código')
        _checar('gargalo confere: é a etapa de maior espera, mesmo que outra dê muito mais trabalho',
                lambda: fluxo_de_valor([('rotular', 40, 1), ('aprovar', 1, 10), ('deploy', 1, 2)])['gargalo'] == 'aprovar')
      `,
    },
    {
      titulo: 'A lei de Little',
      enunciado: html`
        <p>
          O WIP (<em>work in progress</em>) é o número de mudanças que já têm commit e ainda não foram entregues. A lei de Little
          diz que, em média, WIP = vazão × lead time. Calcule os dois lados por caminhos diferentes e veja se batem.
        </p>
        <p>Escreva <strong><code>wip_medio(log, fim)</code></strong>, a média do WIP ao longo do tempo:</p>
        <ol>
          <li>
            Liste os eventos das entregas planejadas: (hora do commit, +1) para cada mudança e (hora da entrega, −k) para cada
            entrega de k mudanças. Ordene-os pela hora e, no empate, pelo valor.
          </li>
          <li>
            Comece na hora 0, com WIP 0. Em cada evento, some a uma área o WIP atual × o tempo desde o evento anterior. Só depois
            aplique o evento ao WIP.
          </li>
          <li>Devolva a área ÷ <code>fim</code>.</li>
        </ol>
        <p>
          Use <code>fim</code> = 26 × 168 horas. A vazão, em mudanças por hora, é <code>len(lead_times(log)) / fim</code>. Crie,
          sem arredondar:
        </p>
        <ul>
          <li>
            <strong><code>little</code></strong>: leva cada time a um dicionário com <code>wip</code>, o resultado da função, e
            <code>vazao_x_lead</code>, a vazão × a <em>média</em> do lead time;
          </li>
          <li>
            <strong><code>alvo_wip</code></strong>: leva cada time à vazão × 24, o WIP que corresponde a um lead time médio de
            24 h.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'sorted ordena tuplas (hora, +1 ou −k) do jeito pedido. Entre dois eventos o WIP não muda: a área é WIP × tempo decorrido. O período acaba em 26 × 168 h.',
      codigo: py`
        def wip_medio(log, fim):
            eventos = []
            for e in log:
                if e['planejada']:
                    eventos += [(commit, 1) for commit in e['mudancas']]
                    eventos.append((e['t'], -len(e['mudancas'])))
            area, wip, anterior = 0.0, 0, 0.0
            for hora, variacao in sorted(eventos):
                area += wip * (hora - anterior)
                wip += variacao
                anterior = hora
            return area / fim

        fim = 26 * 168
        little, alvo_wip = {}, {}
        for time, log in LOGS.items():
            leads = lead_times(log)
            vazao = len(leads) / fim
            little[time] = {'wip': wip_medio(log, fim), 'vazao_x_lead': vazao * float(leads.mean())}
            alvo_wip[time] = vazao * 24
            print(time, arredondar(little[time], 2))
        print(arredondar(alvo_wip, 2))
      `,
      verificacao: py`
        _checar('a lei de Little fecha nos dois times',
                lambda: all(abs(little[t]['wip'] - little[t]['vazao_x_lead']) < 0.01 for t in ('fluxo', 'lotes')))
        _checar('o lotes tem mais de 10 vezes mais trabalho parado', lambda: little['lotes']['wip'] > 10 * little['fluxo']['wip'])
        _checar('para chegar a 24 h, o lotes precisa de um WIP 5 vezes menor',
                lambda: little['lotes']['wip'] / alvo_wip['lotes'] > 5)
        _checar('wip_medio confere num log de duas entregas, com fim = 10',
                lambda: abs(wip_medio([{'t': t, 'mudancas': commits, 'planejada': True, 'falhou': False, 'ticket': False,
                                        'recuperada_em': None} for t, commits in ((4.0, [0.0, 2.0]), (8.0, [3.0]))], 10)
                            - 1.1) < 1e-6)
        _checar('little e alvo_wip conferem nos dois times',
                lambda: all(abs(little[t]['wip'] - wip) < 0.06 and abs(alvo_wip[t] - alvo) < 0.02
                            for t, wip, alvo in (('fluxo', 2.30, 6.01), ('lotes', 29.95, 5.89))))
      `,
    },
    {
      titulo: 'O que conta como falha',
      enunciado: html`
        <p>
          Na vida real, o campo <code>falhou</code> não vem pronto: alguém escolhe uma definição, e a taxa de falha depende dela.
          Escreva duas, sem olhar <code>falhou</code> nem <code>recuperada_em</code>. As duas devolvem uma fração das entregas
          planejadas:
        </p>
        <ul>
          <li><strong><code>falhas_por_ticket(log)</code></strong>: falhou a que tem <code>ticket</code>;</li>
          <li>
            <strong><code>falhas_pelo_log(log, janela=24)</code></strong>: falhou aquela cujo registro seguinte existe, é uma
            entrega não planejada (um rollback ou uma correção às pressas) e vem no máximo <code>janela</code> horas depois.
          </li>
        </ul>
        <p>
          Crie <strong><code>definicao</code></strong>, que leva cada time a um dicionário com <code>ticket</code>,
          <code>pelo_log</code> e <code>verdade</code>, sem arredondar. A verdade é a fração das planejadas com
          <code>falhou</code>, que só a simulação conhece.
        </p>
      `,
      esqueleto: '',
      dica: 'O log está em ordem de hora: zip(log, log[1:]) junta cada entrega com a seguinte.',
      codigo: py`
        def falhas_por_ticket(log):
            planejadas = [e for e in log if e['planejada']]
            return sum(e['ticket'] for e in planejadas) / len(planejadas)

        def falhas_pelo_log(log, janela=24):
            falhas = sum(e['planejada'] and not seguinte['planejada'] and seguinte['t'] - e['t'] <= janela
                         for e, seguinte in zip(log, log[1:]))
            return falhas / sum(e['planejada'] for e in log)

        definicao = {time: {'ticket': falhas_por_ticket(log), 'pelo_log': falhas_pelo_log(log),
                            'verdade': metricas(log)['taxa_de_falha']}
                     for time, log in LOGS.items()}
        print({time: arredondar(taxas, 3) for time, taxas in definicao.items()})
      `,
      verificacao: py`
        _checar('pelo log, a taxa bate com a verdade',
                lambda: all(abs(definicao[t]['pelo_log'] - definicao[t]['verdade']) < 0.01 for t in ('fluxo', 'lotes')))
        _checar('por ticket, o fluxo esconde mais da metade das falhas',
                lambda: definicao['fluxo']['ticket'] < definicao['fluxo']['verdade'] / 2)
        _checar('porque falha revertida em minutos raramente vira ticket',
                lambda: definicao['lotes']['ticket'] / definicao['lotes']['verdade']
                > definicao['fluxo']['ticket'] / definicao['fluxo']['verdade'])
        _checar('definicao confere: as taxas são frações das entregas planejadas',
                lambda: all(abs(definicao[t][chave] - certo) < 0.001
                            for t, chave, certo in (('fluxo', 'ticket', 0.0177), ('fluxo', 'verdade', 0.0442),
                                                    ('lotes', 'ticket', 0.5385), ('lotes', 'verdade', 0.6923))))
        _checar('falhas_pelo_log confere num log sem o campo falhou, com janelas de 24 h e de 30 h (o limite conta)',
                lambda: all(abs(falhas_pelo_log([{'t': t, 'planejada': planejada, 'mudancas': []}
                                                 for t, planejada in ((4, True), (6, False), (7, False), (8, True),
                                                                      (12, True), (42, False), (44, True))],
                                                janela) - certo) < 1e-9
                            for janela, certo in ((24, 0.25), (30, 0.5))))
      `,
    },
    {
      titulo: 'Quando a métrica vira meta',
      enunciado: html`
        <p>
          A diretoria cobrou do <code>lotes</code> mais entregas e menos falhas. O time achou um jeito de atender sem mudar nada.
          Escreva:
        </p>
        <ul>
          <li>
            <strong><code>maquiar(log, partes=4)</code></strong>: devolve uma lista nova, sem alterar o log recebido. Para cada
            entrega, em ordem, acrescente uma cópia com <code>ticket</code> falso. Logo depois de cada planejada, acrescente
            <code>partes - 1</code> entregas vazias, 0,1 h, 0,2 h… mais tarde: planejadas, com <code>mudancas</code> vazia,
            <code>falhou</code> e <code>ticket</code> falsos e <code>recuperada_em</code> igual a <code>None</code>. Não reordene;
          </li>
          <li>
            <strong><code>impacto(log, semanas=26)</code></strong>: o que o cliente sente. Devolve um dicionário com
            <code>falhas_por_semana</code> (as entregas com <code>falhou</code> ÷ <code>semanas</code>) e
            <code>horas_quebrado_por_semana</code> (a soma de <code>recuperada_em - t</code> nelas ÷ <code>semanas</code>).
          </li>
        </ul>
        <p>
          Crie <strong><code>maquiado</code></strong>, o log do <code>lotes</code> depois de <code>maquiar</code>, e o dicionário
          <strong><code>goodhart</code></strong>, com as chaves <code>antes</code> (o log original) e <code>depois</code> (o
          maquiado). Cada uma guarda um dicionário só, com as cinco chaves de <code>metricas</code> e as duas de
          <code>impacto</code>, sem arredondar.
        </p>
      `,
      esqueleto: '',
      dica: "{**e, 'ticket': False} copia uma entrega trocando um campo, e {**a, **b} junta dois dicionários.",
      codigo: py`
        def maquiar(log, partes=4):
            novo = []
            for e in log:
                novo.append({**e, 'ticket': False})
                if e['planejada']:
                    for i in range(1, partes):
                        novo.append({'t': e['t'] + 0.1 * i, 'mudancas': [], 'planejada': True,
                                     'falhou': False, 'ticket': False, 'recuperada_em': None})
            return novo

        def impacto(log, semanas=26):
            horas = [e['recuperada_em'] - e['t'] for e in log if e['falhou']]
            return {'falhas_por_semana': len(horas) / semanas, 'horas_quebrado_por_semana': sum(horas) / semanas}

        maquiado = maquiar(LOGS['lotes'])
        goodhart = {}
        for quando, log in (('antes', LOGS['lotes']), ('depois', maquiado)):
            goodhart[quando] = {**metricas(log), **impacto(log)}
            print(quando, arredondar(goodhart[quando], 3))
      `,
      verificacao: py`
        _checar('a frequência quase triplica',
                lambda: goodhart['depois']['entregas_por_semana'] > 2.5 * goodhart['antes']['entregas_por_semana'])
        _checar('a taxa de falha cai a um quarto',
                lambda: goodhart['depois']['taxa_de_falha'] < goodhart['antes']['taxa_de_falha'] / 3.5)
        _checar('e o cliente sente exatamente o mesmo',
                lambda: all(abs(goodhart['antes'][m] - goodhart['depois'][m]) < 1e-9
                            for m in ('falhas_por_semana', 'horas_quebrado_por_semana')))
        _checar('maquiado confere: três entregas vazias por planejada, e nenhum ticket',
                lambda: len(maquiado) == 44 + 3 * 26 and sum(1 for e in maquiado if e['planejada'] and len(e['mudancas']) == 0) == 3 * 26
                and not any(e['ticket'] for e in maquiado)
                and [round(e['t'] - maquiado[0]['t'], 1) for e in maquiado[:4]] == [0, 0.1, 0.2, 0.3])
        _checar('o log original continua com os seus tickets', lambda: sum(e['ticket'] for e in LOGS['lotes']) == 14)
        _checar('goodhart confere nas falhas e nas horas quebrado por semana',
                lambda: abs(goodhart['depois']['falhas_por_semana'] - 18 / 26) < 0.01
                and abs(goodhart['depois']['horas_quebrado_por_semana'] - 12.3) < 0.06)
        _checar('maquiar e impacto conferem com partes = 2 e semanas = 13',
                lambda: len(maquiar(LOGS['lotes'], 2)) == 44 + 26
                and abs(impacto(LOGS['lotes'], 13)['falhas_por_semana'] - 18 / 13) < 0.01
                and abs(impacto(LOGS['lotes'], 13)['horas_quebrado_por_semana'] - 24.54) < 0.1)
      `,
    },
    {
      titulo: 'Recuperar um modelo',
      enunciado: html`
        <p>
          Um modelo ruim foi para produção. O tempo até o serviço voltar ao normal tem duas partes: perceber e consertar. Compare
          três estratégias, com tempos que são suposições desta simulação:
        </p>
        <ul>
          <li>
            <code>'retreinar'</code>: alguém percebe em 2 h, em média, e o time treina outro modelo, o que leva de 24 a 72 h;
          </li>
          <li>
            <code>'rollback'</code>: alguém percebe em 2 h, em média, e volta à versão anterior do registro de modelos, em 1/3 h,
            em média;
          </li>
          <li>
            <code>'canario'</code>: o modelo estreia numa fatia do tráfego, vigiada por um alarme que dispara em 0,25 h, em média,
            e faz sozinho o mesmo rollback.
          </li>
        </ul>
        <p>
          Escreva <strong><code>recuperacao_modelo(estrategia, n=40)</code></strong>, que devolve um array com as horas de n
          incidentes: detecção + conserto. Use <code>rng = _rng('modelo', estrategia, n)</code>. Sorteie primeiro as n detecções,
          com <code>rng.exponential(media, n)</code>. Depois, os n consertos: <code>rng.uniform(24, 72, n)</code> no retreino e
          <code>rng.exponential(1 / 3, n)</code> nas outras duas.
        </p>
        <p>
          Suponha 40 incidentes num ano. Crie <strong><code>modelos</code></strong>, que leva cada estratégia a um dicionário com
          <code>mediana_h</code>, <code>p90_h</code> (de <code>np.percentile</code>) e <code>horas_no_ano</code> (a soma dos 40),
          sem arredondar.
        </p>
      `,
      esqueleto: '',
      dica: 'Crie o gerador dentro da função. Sorteie dele as detecções e depois os consertos, nessa ordem, e some os dois arrays.',
      codigo: py`
        def recuperacao_modelo(estrategia, n=40):
            rng = _rng('modelo', estrategia, n)
            deteccao = rng.exponential(0.25 if estrategia == 'canario' else 2, n)
            conserto = rng.uniform(24, 72, n) if estrategia == 'retreinar' else rng.exponential(1 / 3, n)
            return deteccao + conserto

        modelos = {}
        for estrategia in ('retreinar', 'rollback', 'canario'):
            horas = recuperacao_modelo(estrategia)
            modelos[estrategia] = {'mediana_h': float(np.median(horas)), 'p90_h': float(np.percentile(horas, 90)),
                                   'horas_no_ano': float(horas.sum())}
            print(estrategia, arredondar(modelos[estrategia], 2))
      `,
      verificacao: py`
        _checar('retreinar para consertar leva dias', lambda: modelos['retreinar']['mediana_h'] > 24)
        _checar('voltar a versão leva menos de 2 h na mediana', lambda: modelos['rollback']['mediana_h'] < 2)
        _checar('com o canário automático, as horas no ano caem a menos de 2% das de retreinar',
                lambda: modelos['canario']['horas_no_ano'] < 0.02 * modelos['retreinar']['horas_no_ano'])
        _checar('modelos confere, na mediana, no p90 e na soma das três estratégias',
                lambda: all(abs(modelos[estrategia][chave] - certo) < 0.05 + 0.001 * certo
                            for estrategia, certos in (('retreinar', (47.64, 66.06, 1890.35)), ('rollback', (1.474, 3.858, 74.80)),
                                                       ('canario', (0.484, 0.908, 21.22)))
                            for chave, certo in zip(('mediana_h', 'p90_h', 'horas_no_ano'), certos)))
      `,
    },
  ],
});
