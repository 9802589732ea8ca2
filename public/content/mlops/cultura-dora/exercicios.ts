/*
 * Defines six Python exercises on software delivery metrics as plain data, from counting
 * deliveries to spotting figures that improved only on paper. In each one the exercise's setup
 * holds the shared imports, a case's setup assigns the input variables, and the solution reads
 * both and prints its answer, so the two setups have to run before it. The variable names in the
 * statement, the cases, the template and the solution must therefore match. The printed text is
 * part of the task: labels, decimals and the unaccented words in the statement have to agree with
 * what the solution prints.
 */
import type { Exercicio } from '../../../src/tipos';
import { html, py } from '../../texto';

/**
 * Python source kept as text and pasted into the first two cases of dora-06, so both start from
 * the same "before" and differ only in depois. In the first, deliveries grow 4.7 / 1.7 ≈ 2.76
 * times while lead time and weekly failures keep a ratio of 1, which lights both signals. In the
 * second, lead time falls to 30 / 117 ≈ 0.26 and failures to 0.3 / 0.69 ≈ 0.43, so neither lights.
 * Keep it on one line, since further lines would not get the template's indentation, and keep all
 * values above zero, because the solution divides by them.
 */
const ANTES_DA_META = `antes = {'entregas_semana': 1.7, 'taxa_falha': 0.69, 'lead_time_h': 117, 'falhas_semana': 0.69}`;

/**
 * Many cases sit on a boundary, so changing their numbers can lose what they test. In dora-02 the
 * first median is 6.5 and 19.5 is exactly three times it, so only 30 and 116 count as forgotten.
 * In dora-03, p = 0.5 with a 0.75 target accepts k = 2 because equality passes; its loop ends only
 * if p is above 0 and the target below 1. In dora-05, max keeps the first of tied stages, giving
 * rotular at 40 hours. In dora-06, ratios of exactly 1.5 and 0.8 light no signal.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dora-01',
    titulo: 'As cinco da semana',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>entregas</code> traz um dicionário por entrega, com <code>planejada</code> e <code>falhou</code>. As que
        falharam têm também <code>recuperacao_h</code>. A lista <code>lead_times</code> traz as horas que cada mudança levou, e
        <code>semanas</code> é a duração do período. Imprima cinco linhas como estas, com 1 casa em todos os números:
      </p>
      <ol>
        <li><code>frequencia: 6.0 por semana</code>: todas as entregas ÷ <code>semanas</code>;</li>
        <li><code>lead time: mediana 5.5 h, media 12.5 h</code>;</li>
        <li><code>taxa de falha: 20.0%</code>: as planejadas que falharam ÷ as planejadas;</li>
        <li>
          <code>recuperacao: 1.5 h</code>: a mediana nas planejadas que falharam. Se nenhuma falhou,
          <code>recuperacao: sem falhas</code>;
        </li>
        <li><code>retrabalho: 16.7%</code>: as não planejadas ÷ todas as entregas.</li>
      </ol>
    `,
    setup: 'from statistics import median',
    casos: [
      {
        setup: py`
          entregas = [
              {'planejada': True, 'falhou': False},
              {'planejada': True, 'falhou': True, 'recuperacao_h': 1.5},
              {'planejada': False, 'falhou': False},
              {'planejada': True, 'falhou': False},
              {'planejada': True, 'falhou': False},
              {'planejada': True, 'falhou': False},
          ]
          lead_times = [3, 4, 4, 5, 6, 8, 20, 50]
          semanas = 1
        `,
      },
      {
        setup: py`
          entregas = [{'planejada': True, 'falhou': False} for _ in range(8)]
          lead_times = [10, 12, 30]
          semanas = 2
        `,
      },
      {
        setup: py`
          entregas = [
              {'planejada': True, 'falhou': True, 'recuperacao_h': 9},
              {'planejada': False, 'falhou': True, 'recuperacao_h': 20},
              {'planejada': True, 'falhou': True, 'recuperacao_h': 1},
              {'planejada': True, 'falhou': False},
              {'planejada': True, 'falhou': True, 'recuperacao_h': 2},
          ]
          lead_times = [2, 5, 8, 41]
          semanas = 1
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for entrega in entregas:
          print(entrega)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Antes das contas, monte a lista das planejadas e a das que falharam. A função median já está importada.',
    solucao: py`
      planejadas = [e for e in entregas if e['planejada']]
      recuperacoes = [e['recuperacao_h'] for e in planejadas if e['falhou']]

      print(f'frequencia: {len(entregas) / semanas:.1f} por semana')
      print(f'lead time: mediana {median(lead_times):.1f} h, media {sum(lead_times) / len(lead_times):.1f} h')
      print(f'taxa de falha: {100 * len(recuperacoes) / len(planejadas):.1f}%')
      if recuperacoes:
          print(f'recuperacao: {median(recuperacoes):.1f} h')
      else:
          print('recuperacao: sem falhas')
      print(f'retrabalho: {100 * (len(entregas) - len(planejadas)) / len(entregas):.1f}%')
    `,
  },
  {
    id: 'dora-02',
    titulo: 'A cauda do lead time',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>lead</code> traz o lead time, em horas, de cada uma das n mudanças do mês. Já estão importados
        <code>math</code> e <code>median</code>. Imprima, com 1 casa em todas as horas:
      </p>
      <ol>
        <li>
          três linhas, como <code>media: 17.4 h</code>, <code>mediana: 6.5 h</code> e <code>p90: 30.0 h</code>. Aqui o p90 não é
          interpolado: é o valor na posição ⌈0,9 × n⌉ − 1 da lista em ordem crescente, contando do 0. O sinal ⌈ ⌉ arredonda para
          cima;
        </li>
        <li>
          <code>esquecidas: 2</code>, com o número de mudanças que levaram mais de 3 vezes a mediana (exatamente 3 vezes não
          conta). Depois, uma linha para cada uma, da maior para a menor, com dois espaços e então o valor, como
          <code>116.0 h</code>.
        </li>
      </ol>
    `,
    setup: py`
      import math
      from statistics import median
    `,
    casos: [
      { setup: 'lead = [3, 6, 2, 7, 19.5, 4, 3, 116, 7, 4.5, 30, 7]' },
      { setup: 'lead = [24, 30, 28, 26]' },
      { setup: 'lead = [24, 30, 28, 26, 25, 27, 29, 31, 33, 60]' },
    ],
    tolerancia: null,
    template: py`
      print(sorted(lead))  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Ordene uma vez só. O p90 é o item de índice math.ceil(0.9 * n) - 1 da lista ordenada.',
    solucao: py`
      ordenados = sorted(lead)
      n = len(ordenados)
      mediana = median(ordenados)
      print(f'media: {sum(ordenados) / n:.1f} h')
      print(f'mediana: {mediana:.1f} h')
      print(f'p90: {ordenados[math.ceil(0.9 * n) - 1]:.1f} h')

      esquecidas = [horas for horas in reversed(ordenados) if horas > 3 * mediana]
      print(f'esquecidas: {len(esquecidas)}')
      for horas in esquecidas:
          print(f'  {horas:.1f} h')
    `,
  },
  {
    id: 'dora-03',
    titulo: 'Qual o maior lote aceitável',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Cada mudança traz um defeito com chance <code>p</code>, e uma entrega de k mudanças falha com chance
        1 − (1 − p)<sup>k</sup>. A lista <code>tamanhos</code> traz alguns valores de k, e <code>alvo</code> é a maior taxa de
        falha que o time aceita, como fração. O módulo <code>math</code> já está importado. Imprima:
      </p>
      <ol>
        <li>
          para cada k de <code>tamanhos</code>, em ordem, uma linha como <code>k=5: falha 14.1%, bisseccao 3 passos</code>. A
          porcentagem tem 1 casa. Os passos são log₂ k arredondado para cima (0 para k = 1), e a palavra fica sempre no plural;
        </li>
        <li>
          <code>maior lote dentro do alvo: 5</code>, com o maior inteiro k, esteja ou não na lista, cuja chance de falhar não passa
          de <code>alvo</code>. Se até k = 1 passa do alvo, <code>maior lote dentro do alvo: nenhum</code>.
        </li>
      </ol>
    `,
    setup: 'import math',
    casos: [
      { setup: 'p, tamanhos, alvo = 0.03, [1, 5, 20, 50], 0.15' },
      { setup: 'p, tamanhos, alvo = 0.2, [1, 2, 8], 0.15' },
      { setup: 'p, tamanhos, alvo = 0.03, [4, 16], 0.2' },
      { setup: 'p, tamanhos, alvo = 0.5, [1, 3], 0.75' },
    ],
    tolerancia: null,
    template: py`
      for k in tamanhos:
          print(k)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'No item 2, use um laço que aumenta k enquanto a chance de k + 1 ainda cabe no alvo.',
    solucao: py`
      def falha(k):
          return 1 - (1 - p) ** k

      for k in tamanhos:
          print(f'k={k}: falha {100 * falha(k):.1f}%, bisseccao {math.ceil(math.log2(k))} passos')

      maior = 0
      while falha(maior + 1) <= alvo:
          maior += 1
      print('maior lote dentro do alvo:', maior or 'nenhum')
    `,
  },
  {
    id: 'dora-04',
    titulo: 'A lei de Little',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um time tem, em média, <code>wip</code> mudanças em andamento e entrega <code>vazao</code> mudanças por dia. Ele quer um
        lead time médio de <code>alvo_dias</code> dias, com a mesma vazão. Pela lei de Little, WIP = vazão × lead time. Imprima três
        linhas como estas:
      </p>
      <ol>
        <li><code>lead time medio: 5.0 dias</code>: o de hoje, com 1 casa;</li>
        <li><code>wip para o alvo: 6.0</code>, com 1 casa;</li>
        <li>
          <code>ja esta no alvo</code>, se <code>wip</code> não passa desse valor. Senão, <code>cortar o wip em 80%</code>, com a
          porcentagem do WIP de hoje que precisa sumir, arredondada para um inteiro por <code>round</code>.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      { setup: 'wip, vazao, alvo_dias = 30, 6, 1' },
      { setup: 'wip, vazao, alvo_dias = 8, 16, 0.5' },
      { setup: 'wip, vazao, alvo_dias = 30, 5, 2' },
    ],
    tolerancia: null,
    template: py`
      print(wip, vazao, alvo_dias)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'O WIP para o alvo é vazao * alvo_dias. O corte é 1 − (WIP para o alvo ÷ WIP de hoje).',
    solucao: py`
      wip_alvo = vazao * alvo_dias
      print(f'lead time medio: {wip / vazao:.1f} dias')
      print(f'wip para o alvo: {wip_alvo:.1f}')
      if wip <= wip_alvo:
          print('ja esta no alvo')
      else:
          print(f'cortar o wip em {round(100 * (1 - wip_alvo / wip))}%')
    `,
  },
  {
    id: 'dora-05',
    titulo: 'O mapa do fluxo de valor',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma mudança no modelo chega a levar semanas para entrar em produção, e o time quer saber onde
        mexer. A lista <code>etapas</code> traz (nome, horas de trabalho, horas de espera), em médias. O gargalo é a etapa de maior
        espera. Com um portão automático, essa espera passaria a ser de <code>nova_espera</code> horas, e o trabalho ficaria igual.
      </p>
      <p>Imprima cinco linhas como estas, com 1 casa em todos os números. Nos empates, vale a primeira etapa da lista.</p>
      <ol>
        <li><code>lead time: 168.0 h</code>: todo o trabalho mais toda a espera;</li>
        <li><code>eficiencia: 4.8%</code>: todo o trabalho ÷ o lead time;</li>
        <li>
          <code>gargalo: aprovacao do comite (120.0 h de espera, 71.4% do lead time)</code>, em que a porcentagem é só a da espera;
        </li>
        <li><code>sem o gargalo: 49.0 h, eficiencia 16.3%</code>: as duas primeiras contas, com a espera nova;</li>
        <li><code>a etapa mais lenta de trabalho e: treinar</code>: a que tem mais horas de trabalho.</li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          etapas = [('extrair dados', 2, 6), ('treinar', 3, 2), ('avaliar', 1, 4), ('revisar o codigo', 1, 20),
                    ('aprovacao do comite', 0.5, 120), ('deploy', 0.5, 8)]
          nova_espera = 1
        `,
      },
      {
        setup: py`
          etapas = [('rotular', 40, 5), ('treinar', 6, 1), ('deploy', 1, 2)]
          nova_espera = 0
        `,
      },
      {
        setup: py`
          etapas = [('rotular', 40, 1), ('treinar', 6, 5), ('revisar', 40, 2), ('deploy', 1, 5)]
          nova_espera = 0
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for nome, trabalho, espera in etapas:
          print(nome, trabalho, espera)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'max(etapas, key=...) acha as duas: pela espera, o gargalo; pelo trabalho, a etapa mais lenta.',
    solucao: py`
      trabalho = sum(etapa[1] for etapa in etapas)
      total = trabalho + sum(etapa[2] for etapa in etapas)
      gargalo, _, espera = max(etapas, key=lambda etapa: etapa[2])
      mais_lenta, _, _ = max(etapas, key=lambda etapa: etapa[1])
      novo_total = total - espera + nova_espera

      print(f'lead time: {total:.1f} h')
      print(f'eficiencia: {100 * trabalho / total:.1f}%')
      print(f'gargalo: {gargalo} ({espera:.1f} h de espera, {100 * espera / total:.1f}% do lead time)')
      print(f'sem o gargalo: {novo_total:.1f} h, eficiencia {100 * trabalho / novo_total:.1f}%')
      print(f'a etapa mais lenta de trabalho e: {mais_lenta}')
    `,
  },
  {
    id: 'dora-06',
    titulo: 'Melhorou ou maquiou?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> depois de uma meta de "mais entregas", as métricas de um time melhoraram. Você vai escrever uma
        triagem, que aponta os casos que merecem uma conversa. Os dicionários <code>antes</code> e <code>depois</code> têm as chaves
        <code>entregas_semana</code>, <code>taxa_falha</code>, <code>lead_time_h</code> e <code>falhas_semana</code>. A última é o
        que o cliente sente. Chame de razão o valor de depois ÷ o de antes. Imprima:
      </p>
      <ol>
        <li>
          uma linha por chave, nessa ordem, como <code>entregas_semana: 1.7 -&gt; 4.7</code>. Os valores saem como vieram, sem
          formatar;
        </li>
        <li>
          <code>sinais:</code>, um espaço e os nomes dos sinais presentes, na ordem abaixo, separados por vírgula e espaço. Se não
          há nenhum, <code>sinais: nenhum</code>;
          <ul>
            <li>
              <code>frequencia sem lead time</code>: a razão das entregas é maior que 1,5, e a do lead time, maior que 0,9;
            </li>
            <li>
              <code>taxa sem cliente</code>: a razão da taxa de falha é menor que 0,8, e a das falhas por semana, maior que 0,9;
            </li>
          </ul>
        </li>
        <li><code>veredito: maquiagem</code>, se há pelo menos um sinal, ou <code>veredito: melhora real</code>.</li>
      </ol>
      <p>
        Na vida real, o veredito é só uma suspeita. Um time que de fato encolhe os lotes também pode acender o segundo sinal, com
        falhas tão frequentes quanto antes, mas bem mais curtas.
      </p>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          ${ANTES_DA_META}
          depois = {'entregas_semana': 4.7, 'taxa_falha': 0.17, 'lead_time_h': 117, 'falhas_semana': 0.69}
        `,
      },
      {
        setup: py`
          ${ANTES_DA_META}
          depois = {'entregas_semana': 12.0, 'taxa_falha': 0.15, 'lead_time_h': 30, 'falhas_semana': 0.3}
        `,
      },
      {
        setup: py`
          antes = {'entregas_semana': 10, 'taxa_falha': 0.1, 'lead_time_h': 20, 'falhas_semana': 1.0}
          depois = {'entregas_semana': 11, 'taxa_falha': 0.05, 'lead_time_h': 20, 'falhas_semana': 1.0}
        `,
      },
      {
        setup: py`
          antes = {'entregas_semana': 10, 'taxa_falha': 0.5, 'lead_time_h': 20, 'falhas_semana': 1.0}
          depois = {'entregas_semana': 15, 'taxa_falha': 0.4, 'lead_time_h': 20, 'falhas_semana': 1.0}
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for chave in antes:
          print(chave, antes[chave], depois[chave])  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Pense em variações relativas, depois ÷ antes − 1: cair mais de 20% é ter razão menor que 0,8. Junte os sinais numa lista.',
    solucao: py`
      razao = {}
      for chave in ('entregas_semana', 'taxa_falha', 'lead_time_h', 'falhas_semana'):
          print(f'{chave}: {antes[chave]} -> {depois[chave]}')
          razao[chave] = depois[chave] / antes[chave]

      sinais = []
      if razao['entregas_semana'] > 1.5 and razao['lead_time_h'] > 0.9:
          sinais.append('frequencia sem lead time')
      if razao['taxa_falha'] < 0.8 and razao['falhas_semana'] > 0.9:
          sinais.append('taxa sem cliente')
      print('sinais:', ', '.join(sinais) or 'nenhum')
      print('veredito:', 'maquiagem' if sinais else 'melhora real')
    `,
  },
];
