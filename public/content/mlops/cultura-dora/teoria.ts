/*
 * Builds the theory page of the lesson as one HTML string. Measured results come from `medidas`
 * and, for the repeated simulations, from `./dados`; small helpers turn them into table rows and
 * sentences. The two charts are drawn during the same call and inserted between paragraphs, and
 * `num` and `horas` come from the same module as the charts, so text and drawings write a value
 * alike. A Python program, kept as text, repeats the worked example with the same answers.
 */
import { formatar, p1, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/cultura-dora';
import { horasComConsertoDoFluxo, repeticoes } from './dados';
import { figuraDoFluxoDeValor, figuraDosTimes, horas, num } from './figuras';

/**
 * A delivery succeeds only if each of its changes is good, so the chance of failure is one minus
 * 0.97 multiplied by itself once per change. This supposes independent defects at 3% each, the
 * rate stated in the text. One change gives 3%, 5 give about 14%, 20 about 46%, 41 about 71% and
 * 50 about 78%; zero changes give 0, which is why an empty delivery can't fail. The result is a
 * fraction, ready for `porcento`. A different defect rate also means editing the prose, which
 * repeats 3%, 0,97 and 0,03.
 */
const chanceDeFalhar = (mudancas: number) => 1 - 0.97 ** mudancas;

/**
 * Python source to be displayed, not run here, so its printed results are typed by hand and must
 * be recomputed if the sample changes. The planned deliveries give lead times 4, 3, 5, 4, 20, 6,
 * 50 and 8 h; sorted, the middle two are 5 and 6, hence 5.5. One failure in 5 planned deliveries
 * gives 0.2, recovery takes 39.5 − 38 = 1.5 h, and one correction in 6 gives 0.167. These are the
 * worked example's answers. `median` raises an error on an empty list, so the recovery time falls
 * back to 0 when nothing failed.
 */
const PROGRAMA = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  from statistics import median

  def metricas_dora(entregas, semanas):
      """As cinco métricas de um serviço. Precisa de ao menos uma entrega planejada com commits."""
      planejadas = [e for e in entregas if e['planejada']]
      leads = [e['hora'] - commit for e in planejadas for commit in e['commits']]
      recuperacoes = [e['voltou_em'] - e['hora'] for e in planejadas if e['falhou']]
      return {
          'entregas_por_semana': len(entregas) / semanas,
          'lead_time_h': median(leads),
          'taxa_de_falha': len(recuperacoes) / len(planejadas),
          'recuperacao_h': median(recuperacoes) if recuperacoes else 0,
          'retrabalho': (len(entregas) - len(planejadas)) / len(entregas),
      }

  # A semana do exemplo resolvido, em horas desde a 0 h de segunda-feira.
  # falhou: a entrega exigiu um rollback ou uma correção às pressas.
  CAMPOS = ('hora', 'commits', 'planejada', 'falhou', 'voltou_em')
  semana = [dict(zip(CAMPOS, linha)) for linha in [
      (16,   [12, 13], True,  False, None),
      (38,   [33, 34], True,  True,  39.5),
      (39.5, [],       False, False, None),
      (63,   [43, 57], True,  False, None),
      (83,   [33],     True,  False, None),
      (113,  [105],    True,  False, None),
  ]]

  for nome, valor in metricas_dora(semana, semanas=1).items():
      print(nome, round(valor, 3))
  # entregas_por_semana 6.0
  # lead_time_h 5.5
  # taxa_de_falha 0.2
  # recuperacao_h 1.5
  # retrabalho 0.167
`;

/**
 * Takes no arguments and changes no shared state, so repeated calls give the same page as long as
 * `medidas` and `./dados` stay the same. It runs when the topic's `teoria` property is read. The
 * work is in the final template: the constants and helpers before it exist only to keep its
 * expressions short.
 */
export function teoria(): string {
  const { fluxo, lotes } = medidas.times;
  // `valor` feeds the value-stream section, and `maquiado` the before-and-after table of the lotes
  // team. `modelos` has one entry per way to recover a model, each with `mediana`, `p90` and
  // `noAno`. `little` holds the lotes throughput in changes per hour and the WIP needed for a 24 h
  // lead time. The text multiplies that throughput by the mean lead time, not the median, because
  // Little's law relates averages.
  const { valor, little, maquiado, modelos } = medidas;
  // Makes a table row of name, fluxo and lotes, so the header of a table that uses it must list
  // the teams in that order. The same `escrever` is applied to both teams, which keeps unit and
  // rounding equal across the row. Its parameter accepts either team's type, so the callback can
  // use only what both have. The table about the metric turned into a target doesn't use it,
  // because there the columns are the same team before and after.
  const dosDois = (nome: string, escrever: (time: typeof fluxo | typeof lotes) => string) => [
    nome,
    escrever(fluxo),
    escrever(lotes),
  ];
  // Writes a range from a pair of fractions, lowest first. It doesn't sort them, so a reversed
  // pair would read backwards. It is used for the failure rates seen over the repeated semesters.
  // The `readonly` tuple type accepts constant pairs and guarantees that both ends exist.
  const faixa = ([de, ate]: readonly [number, number]) => `de ${p1(de)} a ${p1(ate)}`;

  // The bisection column is ⌈log₂ k⌉: 1 suspect needs 0 tests, 5 need 3, 20 need 5 (20, 10, 5, 3,
  // 2, 1) and 50 need 6. The last column repeats k because a rollback undoes the whole batch.
  // Ticket shares divide by `falhas`, which must not be zero, and the longest lotes wait is
  // divided by 24 to read in days. Typed numbers follow the simulation's setup: 26 weekly
  // deliveries sent as four make 104, and half of a 168 h week is the 84 h average wait.
  return html`
    <h2>O que é</h2>
    <p>
      Dois times usam as mesmas ferramentas. Num deles, uma correção feita de manhã está no ar à tarde. No outro, ela espera a
      entrega de sexta-feira, que todo mundo teme. MLOps é técnica, mas também é hábito de equipe, e hábitos podem ser medidos.
    </p>
    <p>
      O programa de pesquisa <strong>DORA</strong> (<em>DevOps Research and Assessment</em>, hoje no Google Cloud) acompanha
      milhares de times de software há mais de uma década. Ele chegou a poucas métricas que separam quem entrega bem de quem
      entrega mal. O livro <em>Accelerate</em>, de Nicole Forsgren, Jez Humble e Gene Kim, resume a pesquisa.
    </p>
    <p>
      Uma <strong>mudança</strong> é uma alteração registrada no repositório, por um commit. Uma <strong>entrega</strong>, ou
      deploy, põe uma ou mais mudanças em produção. Se der errado, um <strong>rollback</strong> traz de volta a versão anterior.
      O modelo atual tem cinco métricas, em dois grupos:
    </p>
    <table class="tabela">
      <thead>
        <tr><th>Grupo</th><th>Métrica</th><th>O que mede</th></tr>
      </thead>
      <tbody>
        <tr>
          <td rowspan="3"><strong>Vazão</strong></td>
          <td>Lead time de mudança</td>
          <td>O tempo do commit até a mudança estar em produção.</td>
        </tr>
        <tr>
          <td>Frequência de entrega</td>
          <td>Quantas entregas há por período.</td>
        </tr>
        <tr>
          <td>Tempo de recuperação</td>
          <td>O tempo de uma entrega que falhou até o serviço voltar ao normal.</td>
        </tr>
        <tr>
          <td rowspan="2"><strong>Instabilidade</strong></td>
          <td>Taxa de falha de mudança</td>
          <td>A fração das entregas que exigem intervenção imediata: um rollback ou uma correção às pressas.</td>
        </tr>
        <tr>
          <td>Taxa de retrabalho</td>
          <td>A fração das entregas que não foram planejadas, e só existem por causa de um incidente.</td>
        </tr>
      </tbody>
    </table>
    <p>
      Muitos textos falam em quatro métricas: é a versão anterior do modelo. O antigo tempo médio de recuperação (MTTR) virou o
      tempo de recuperação de uma entrega que falhou, e o retrabalho entrou depois.
    </p>
    <p>
      A outra metade da pesquisa é a <strong>cultura</strong>. Uma estagiária descobre que o modelo de crédito recebe a renda
      errada há três semanas. O que acontece com ela, e com a notícia? O sociólogo Ron Westrum separou as organizações em três
      tipos, pelo caminho que a informação faz:
    </p>
    <ul>
      <li>
        <strong>Patológica,</strong> voltada para o poder. A informação é escondida, e quem traz a má notícia paga por ela. Da
        próxima vez, a estagiária fica calada.
      </li>
      <li>
        <strong>Burocrática,</strong> voltada para as regras. A informação anda devagar, pelo canal competente. Ela preenche um
        formulário, porque a renda é assunto de outro departamento.
      </li>
      <li>
        <strong>Generativa,</strong> voltada para o resultado. A informação chega a quem precisa dela, e a falha leva a uma
        investigação, não a um castigo. O time agradece e pergunta por que nenhum alarme tocou.
      </li>
    </ul>
    <p>
      Na pesquisa, a cultura generativa prevê entregas melhores e melhor desempenho da organização. Os dados vêm de
      questionários, e não de experimentos: mostram que as coisas andam juntas, sem provar qual causa qual.
    </p>

    <h2>Intuição</h2>
    <p>
      Se toda entrega é um risco, parece prudente entregar pouco. Veja os dois times simulados no projeto guiado. O time
      <strong>fluxo</strong> entrega várias vezes por dia. O time <strong>lotes</strong> junta tudo e entrega uma vez por semana.
    </p>
    ${figuraDosTimes()}
    <p>
      <strong>Velocidade e estabilidade não são uma troca.</strong> Uma entrega com duas mudanças raramente traz um defeito. Se
      traz, há só duas suspeitas, e o rollback desfaz pouco trabalho bom. Com quarenta, a falha é o mais provável, e a culpada
      pode ser qualquer uma. O susto faz o time entregar ainda menos, e o lote seguinte sai ainda maior.
    </p>
    <p>
      <strong>A métrica serve para aprender, não para premiar.</strong> Cobre de um time "mais entregas", e ele aprende a
      dividir cada entrega em pedaços vazios. É a lei de Goodhart: quando uma medida vira meta, ela deixa de ser uma boa medida.
    </p>
    <p>
      <strong>Em ML, há mais de um tipo de entrega.</strong> Vão para produção o código do serviço, os pesos de um modelo novo e
      as mudanças no pipeline de features. Cada tipo tem o seu lead time e a sua taxa de falha, e deve ser medido à parte. Um
      modelo retreinado toda semana pode ter um lead time de dias, enquanto o código do serviço tem um de horas. Um número só
      não descreve nenhum dos dois.
    </p>

    <h2>As métricas, medidas</h2>
    <p>
      O projeto guiado simula 26 semanas dos dois times. Eles trabalham no mesmo ritmo, cerca de 42 mudanças por semana, e erram
      igual: cada mudança tem 3% de chance de trazer um defeito. O fluxo entrega, a cada 4 horas, o que já foi revisado. O lotes
      entrega uma vez por semana e revisa mais devagar, porque os seus pedidos de mudança são maiores.
    </p>
    <p>
      A simulação supõe também que o lotes demora mais para consertar uma falha. Os tempos de revisão e de conserto são, portanto,
      hipóteses nossas. Já a diferença na taxa de falha sai só do tamanho das entregas.
    </p>

    <h3>As cinco, no log</h3>
    <p>
      O log tem uma linha por entrega. A frequência e o retrabalho contam todas as linhas. A taxa de falha, nesta lição, conta só
      as planejadas, para que as correções não a diluam.
    </p>
    ${tabela(
      ['Métrica', 'Fluxo', 'Lotes'],
      [
        dosDois('Entregas por semana', ({ cinco }) => num(cinco.entregas)),
        dosDois('Lead time (mediana)', ({ cinco }) => horas(cinco.lead)),
        dosDois('Tempo de recuperação (mediana)', ({ cinco }) => horas(cinco.recuperacao)),
        dosDois('Taxa de falha', ({ cinco }) => p1(cinco.falha)),
        dosDois('Retrabalho', ({ cinco }) => p1(cinco.retrabalho)),
      ],
    )}
    <p>
      O lotes planeja uma entrega por semana e faz ${num(lotes.cinco.entregas)}: a diferença são as correções. Não foi azar.
      Simulamos outros ${repeticoes.semestres} semestres, e o fluxo venceu nas cinco métricas em todos. A taxa de falha dele foi
      ${faixa(repeticoes.falha.fluxo)}, e a do lotes, ${faixa(repeticoes.falha.lotes)}.
    </p>
    <p>
      O lead time tem uma cauda comprida. No fluxo, a <a href="#/estatistica/estatistica-descritiva/teoria">mediana</a> é de
      ${horas(fluxo.cinco.lead)}, e a média, de ${horas(fluxo.lead.media)}. O p90, o tempo que 90% das mudanças não ultrapassam,
      é de ${horas(fluxo.lead.p90)}, e uma mudança esperou ${horas(fluxo.lead.maximo)}. No lotes, uma esperou
      ${formatar(lotes.lead.maximo / 24, 0)} dias. A cauda mostra o que ficou esquecido numa fila de revisão, e a média mistura
      isso com o caso comum. Acompanhe a mediana e o p90.
    </p>

    <h3>O tamanho do lote</h3>
    <p>
      Uma entrega só dá certo se todas as suas mudanças estão boas. Com defeitos independentes e duas mudanças, a chance é
      0,97 × 0,97 ≈ 94%. Com k mudanças, a chance de falhar é 1 − 0,97<sup>k</sup>. Para achar a culpada, testa-se metade das
      suspeitas de cada vez: 20, 10, 5, 3, 2, 1. É a <strong>bissecção</strong>, que leva até log₂ k testes, arredondando para
      cima.
    </p>
    ${tabela(
      [
        'Mudanças por entrega',
        'Chance de falhar (3% cada)',
        'Entregas de teste para achar a culpada',
        'Mudanças desfeitas num rollback',
      ],
      [1, 5, 20, 50].map((k) => [`${k}`, porcento(chanceDeFalhar(k)), `${Math.ceil(Math.log2(k))}`, `${k}`]),
    )}
    <p>
      O fluxo leva ${num(fluxo.porEntrega)} mudança por entrega, em média, e o lotes, ${lotes.porEntrega}. Para
      ${lotes.porEntrega}, a conta dá ${porcento(chanceDeFalhar(lotes.porEntrega))}, perto dos ${porcento(lotes.cinco.falha)}
      medidos.
    </p>
    <p>
      Os defeitos por semana são os mesmos nos dois times: 42 × 0,03 ≈ 1,3, em média. O fluxo até teve <em>mais</em> entregas com
      falha, ${fluxo.falhas} contra ${lotes.falhas}, porque no lotes vários defeitos caem na mesma entrega. Mas cada falha do
      lotes desfaz mais trabalho: somadas, as entregas que falharam levavam ${fluxo.emEntregasQueFalharam} mudanças no fluxo e
      ${lotes.emEntregasQueFalharam} no lotes. No laboratório desta lição, mude o tamanho do lote e veja quanto trabalho cada
      rollback desfaz.
    </p>
    <p>
      O serviço ficou quebrado ${horas(fluxo.impacto.horas)} por semana no fluxo e ${horas(lotes.impacto.horas)} no lotes. Quase
      toda essa diferença vem do conserto mais lento que supusemos: com o do fluxo, o lotes ficaria em
      ${horas(horasComConsertoDoFluxo)}.
    </p>

    <h3>Onde o tempo vai</h3>
    <p>
      Uma mudança num modelo leva quase uma semana para chegar à produção, e alguém propõe comprar uma GPU mais rápida. Antes,
      siga a mudança de etapa em etapa, com dois relógios: um para o trabalho e outro para a espera.
    </p>
    ${figuraDoFluxoDeValor()}
    <p>
      Esse desenho é um <strong>mapa do fluxo de valor</strong>. O trabalho dividido pelo tempo total é a
      <strong>eficiência do fluxo</strong>, e costuma ser baixa. Aqui, o gargalo não é a etapa mais trabalhosa: é a que espera o
      comitê. Trabalhar duas vezes mais rápido, com as mesmas esperas, levaria a mediana de ${horas(valor.comComite)} para
      ${horas(valor.comMetadeDoTrabalho)}. Um <a href="#/mlops/pipelines-ci-cd/teoria">portão automático</a>, um programa
      que confere os critérios que o comitê conferia, a leva a ${horas(valor.semComite)}. Depois disso, o gargalo passa a ser a
      revisão do código.
    </p>
    <p>
      Se a fila se forma porque a etapa mal dá conta do que chega, trabalhar mais rápido também encolhe a espera.
    </p>

    <h3>A lei de Little</h3>
    <p>
      Numa padaria, são atendidos 2 clientes por minuto, e cada um passa 5 minutos lá dentro. Então há, em média, 10 clientes na
      padaria. Isso vale para qualquer sistema estável, em que a fila não cresce sem parar:
      <strong>trabalho em andamento = vazão × lead time</strong>. Os três são médias, e aqui a mediana não serve.
    </p>
    <p>
      O trabalho em andamento, ou <strong>WIP</strong> (<em>work in progress</em>), são as mudanças entre o commit e a produção.
      A vazão é quantas delas saem por hora. No log, o fluxo tem em média ${num(fluxo.wip)} mudanças em andamento, e o lotes,
      ${lotes.wip}. A conta fecha: ${formatar(little.vazao, 3)} mudança por hora × ${horas(lotes.lead.media)} de lead time médio ≈
      ${lotes.wip}.
    </p>
    <p>
      Para o lotes chegar a 24 h com a mesma vazão, o WIP precisa ser ${formatar(little.vazao, 3)} × 24 ≈ ${num(little.alvo)}, um
      corte de 5 vezes. Por isso, limitar o WIP é a alavanca mais direta do lead time: quando o limite é atingido, ninguém começa
      outra mudança antes de ajudar a entregar uma das que estão paradas. O limite força o processo a mudar. Só a espera pela
      entrega semanal já custa meia semana, 84 h, em média. Para caber no limite sem perder vazão, o lotes terá de revisar mais
      cedo e entregar mais vezes.
    </p>

    <h3>O que conta como falha</h3>
    <p>
      Um log de verdade raramente traz a coluna "falhou" pronta. Alguém escolhe uma definição: por exemplo, que falhou a entrega que
      gerou um ticket, um chamado de incidente.
    </p>
    ${tabela(
      ['Definição de falha', 'Fluxo', 'Lotes'],
      [
        dosDois('Só quando alguém abre um ticket', (time) => p1(time.falhaPorTicket)),
        dosDois('Rollback ou correção às pressas em até 24 h, pelo log de entregas', ({ cinco }) =>
          p1(cinco.falha),
        ),
      ],
    )}
    <p>
      Uma falha revertida em minutos raramente vira ticket: resolve-se antes de alguém reclamar. A simulação imita isso dando
      ticket a 35% das falhas do fluxo, que duram pouco, e a 80% das do lotes. Das ${fluxo.falhas} falhas do fluxo, só
      ${fluxo.tickets} tiveram um. Contar tickets esconde ${porcento(1 - fluxo.tickets / fluxo.falhas)} delas, contra
      ${porcento(1 - lotes.tickets / lotes.falhas)} no lotes: somem justamente as falhas bem tratadas.
      A definição deve sair do log de entregas, que não depende de alguém se lembrar de registrar.
    </p>
    <p>
      O log também tem pontos cegos. Aqui ele acertou a taxa dos dois times, mas em ${repeticoes.janelaPerde} dos outros
      ${repeticoes.semestres} semestres perdeu uma ou duas falhas do lotes, corrigidas depois das 24 h. E um modelo que piora
      sem que ninguém perceba não gera correção nenhuma: isso é assunto do
      <a href="#/mlops/monitoramento-drift/teoria">monitoramento</a>.
    </p>

    <h3>Quando a métrica vira meta</h3>
    <p>
      A diretoria cobrou do lotes "mais entregas e menos falhas". O time passou a mandar cada entrega como quatro, três delas
      vazias. Entrega vazia não falha.
    </p>
    ${tabela(
      ['', 'Antes', 'Depois'],
      [
        ['Entregas por semana', num(lotes.cinco.entregas), `<strong>${num(maquiado.entregas)}</strong>`],
        ['Taxa de falha', p1(lotes.cinco.falha), `<strong>${p1(maquiado.falha)}</strong>`],
        ['Retrabalho', p1(lotes.cinco.retrabalho), p1(maquiado.retrabalho)],
        ['Lead time (mediana)', horas(lotes.cinco.lead), horas(maquiado.lead)],
        ['Falhas por semana, para o cliente', formatar(lotes.impacto.falhas), formatar(maquiado.falhas)],
        ['Horas com algo quebrado por semana', num(lotes.impacto.horas), num(maquiado.horas)],
      ],
    )}
    <p>
      Três métricas melhoraram no papel, e o cliente sentiu exatamente o mesmo. As ${lotes.falhas} falhas só passaram a ser
      divididas por 104 entregas planejadas, em vez de 26. Há dois sinais de maquiagem. O lead time não se mexeu. E as falhas
      <em>por semana</em> também não, ao contrário das falhas <em>por entrega</em>.
    </p>
    <p>
      Um sinal sozinho não condena: o fluxo tem mais falhas por semana que o lotes, só que bem mais curtas. Olhe as cinco métricas
      juntas, sempre ao lado de uma medida do que o cliente sente, como as horas com algo quebrado.
    </p>

    <h3>Recuperar um modelo</h3>
    <p>
      Um modelo ruim foi para produção. Recuperar é perceber e consertar. Suponha que uma pessoa perceba em 2 h, em média.
      Retreinar leva de 24 a 72 h. Voltar à versão anterior, guardada no
      <a href="#/mlops/reprodutibilidade/teoria">registro de modelos</a>, leva 20 minutos, em média. Com um
      <a href="#/mlops/estrategias-deploy/teoria">canário</a>, o modelo estreia numa fatia do tráfego, e suponha que um alarme o
      tire de lá depois de uns 15 minutos. Simulamos um ano difícil:
    </p>
    ${tabela(
      ['Em 40 incidentes com um modelo ruim', 'Mediana', 'p90', 'Horas no ano'],
      (
        [
          ['Consertar retreinando', modelos.retreinar],
          ['Voltar à versão anterior do registro', modelos.rollback],
          ['Rollback automático pelo canário', modelos.canario],
        ] as const
      ).map(([nome, { mediana, p90, noAno }]) => [nome, horas(mediana), horas(p90), num(noAno)]),
    )}
    <p>
      O tempo de recuperação de um modelo depende de uma decisão de arquitetura, tomada antes do incidente: manter a versão
      anterior pronta para voltar, com as features de que ela precisa. Retreinar é desenvolvimento novo, feito sob pressão. Voltar
      uma versão é uma operação. Feita essa escolha, quase todo o tempo que sobra é o de perceber, e é esse que o canário corta,
      quando o defeito aparece em minutos, como nos erros e na latência.
    </p>
    <p>
      O rollback só resolve quando o defeito veio com a entrega. Se foi o mundo que mudou, a versão anterior também vai errar.
    </p>

    <h3>Entrega, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Métrica ou prática'],
      [
        [
          '1. Quanto tempo uma mudança leva para chegar à produção, e onde ela espera?',
          'Lead time (mediana e p90) e o mapa do fluxo de valor.',
        ],
        ['2. Quanto vai em cada entrega?', 'Frequência de entrega, com lotes pequenos.'],
        ['3. Quanto trabalho está parado?', 'WIP, com um limite.'],
        ['4. O que conta como falha?', 'Um rollback ou uma correção às pressas, tirados do log.'],
        [
          '5. Quanto tempo leva para voltar ao normal?',
          'Tempo de recuperação, com a versão anterior sempre pronta.',
        ],
        ['6. Quanto do trabalho é apagar incêndio?', 'Taxa de retrabalho.'],
        ['7. O cliente sentiu a melhora?', 'Uma medida de impacto, ao lado das cinco.'],
        ['8. O que acontece depois de uma falha?', 'Uma análise sem culpados, com ações registradas.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Para o time olhar para si mesmo.</strong> As cinco métricas de um serviço, mês a mês, mostram se uma mudança no
        processo ajudou. Com poucas entregas, junte mais meses: em quatro entregas, uma falha a mais são 25 pontos na taxa.
      </li>
      <li>
        <strong>Em ML, uma medida para cada tipo de entrega:</strong> código, modelo e pipeline de dados. O lead time de um modelo
        vai da mudança nos dados ou no código até o modelo novo estar servindo.
      </li>
      <li>
        <strong>Depois de cada incidente, uma análise sem culpados</strong> (<em>blameless postmortem</em>): a linha do tempo, as
        causas e as ações, cada uma com dono e prazo, publicadas para todos. "A Ana subiu o arquivo errado" encerra a conversa.
        "O deploy aceita qualquer arquivo sem conferir" aponta o conserto. E quem não teme o castigo conta o que fez.
      </li>
      <li>
        <strong>Não use</strong> para comparar times com sistemas muito diferentes, nem como meta individual. É aí que a lei de
        Goodhart aparece.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>São poucas, e saem de logs que já existem.</li>
          <li>Medem juntas a vazão e a estabilidade.</li>
          <li>Levam a procurar onde o trabalho espera.</li>
          <li>Uma década de pesquisa as liga aos resultados das organizações.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Viram meta, e são fáceis de maquiar.</li>
          <li>A definição de falha muda tudo, e cada time escolhe a sua.</li>
          <li>Não medem se o que foi entregue tinha valor.</li>
          <li>Enganam na comparação entre serviços diferentes.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Numa semana, o time de um serviço de modelo fez 5 entregas planejadas e 1 correção às pressas. A entrega de terça falhou às
      14h e foi revertida, por essa correção, às 15h30. As 8 mudanças da semana tiveram lead times de 3, 4, 4, 5, 6, 8, 20 e 50
      horas. Quais são as cinco métricas?
    </p>
    <ol>
      <li><strong>Frequência:</strong> 6 entregas na semana, as 5 planejadas e a correção.</li>
      <li>
        <strong>Lead time:</strong> a mediana de 8 valores é a média do 4º e do 5º, (5 + 6) ÷ 2 = 5,5 h. A média, 100 ÷ 8 =
        12,5 h, é puxada pelas duas mudanças que esperaram.
      </li>
      <li><strong>Taxa de falha:</strong> 1 das 5 planejadas, ou 20%.</li>
      <li><strong>Recuperação:</strong> das 14h às 15h30, 1,5 h.</li>
      <li><strong>Retrabalho:</strong> 1 entrega não planejada em 6, ou 16,7%.</li>
    </ol>
    <p>
      A conta acaba aí, e a conversa começa pelo que puxou a métrica: as mudanças de 20 e de 50 horas ficaram esperando o quê?
    </p>

    <h2>Como usar no código</h2>
    <p>
      As cinco métricas saem de dois logs que todo <a href="#/mlops/pipelines-ci-cd/teoria">pipeline de CI/CD</a> já guarda: o dos
      commits e o das entregas. Junte os dois numa lista, com um dicionário por entrega. As definições são as da etapa 1 do
      projeto.
    </p>
    ${codigo(PROGRAMA)}
    <p class="destaque">
      💡 Meça por serviço, e acompanhe a tendência dos números do próprio time. A métrica é a pergunta. A resposta está em olhar
      onde o trabalho espera e por que as entregas falham.
    </p>

    <h2>Para ir além</h2>
    <p>Os textos estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>As cinco métricas e as suas armadilhas:</strong> o guia do DORA alerta contra as metas, a métrica única e as
        comparações entre sistemas diferentes.
      </li>
      <li>
        <strong>A pesquisa:</strong> os relatórios anuais trazem os resultados de cada ano, e <em>Accelerate</em> explica como os
        questionários foram feitos e analisados.
      </li>
      <li>
        <strong>A cultura:</strong> a página sobre cultura generativa apresenta a tipologia de Westrum e as perguntas com que ela é
        medida.
      </li>
      <li>
        <strong>Aprender com a falha:</strong> o capítulo de Lunney e Lueder, no livro <em>Site Reliability Engineering</em>,
        mostra quando escrever uma análise sem culpados e como fazer dela um hábito.
      </li>
    </ul>
  `;
}
