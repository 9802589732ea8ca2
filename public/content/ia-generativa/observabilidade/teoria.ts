/*
 * Produces the whole lesson as one HTML string. `teoria` is the entry point: it writes the
 * introduction, the worked example and the advice, and inserts the figures, the Python listing and
 * the long measured section returned by `producaoMedida`. That section takes its numbers from
 * `medidas` and `dados`, formatted by small helpers, and mixes them with figures typed into the
 * prose. The interpolated values follow the simulation by themselves; the typed ones, such as
 * sample sizes and worked sums, have to be kept in agreement by hand.
 */
import { formatar, inteiro, p1, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/observabilidade';
import {
  ETAPAS,
  espera,
  limiarDe20Minutos,
  outrasSementes,
  p95DoHistograma,
  psiComOutraSuavizacao,
  RAIZ,
} from './dados';
import { figuraCiclo, figuraEspiar, figuraPsi, figuraTrace } from './figuras';

/**
 * Python shown to the reader as text; nothing here runs it. The listing opens a root span, nests
 * the search and the generation inside it, and returns `trace_id` so that later feedback can be
 * attached to the same trace. The keys of `uso` and `precos` must match, since each cost is looked
 * up by usage type and a missing one would raise `KeyError`. With 2,500 input and 300 output
 * tokens, the cost is 0.005 + 0.003 = US$ 0.008. As this is a template literal, a backtick or a
 * dollar sign followed by a brace would be read as JavaScript.
 */
const RAG_INSTRUMENTADO = py`
  # para rodar no seu PC (não roda neste app)
  # pip install "langfuse>=5,<6" "anthropic>=1.13"   (Python 3.11 ou mais novo)
  # Variáveis de ambiente: LANGFUSE_PUBLIC_KEY, LANGFUSE_SECRET_KEY,
  # LANGFUSE_BASE_URL e ANTHROPIC_API_KEY
  import anthropic
  from langfuse import get_client, observe, propagate_attributes

  langfuse = get_client()
  llm = anthropic.Anthropic()
  # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
  MODELO = 'claude-sonnet-5-5'
  PRECO_ENTRADA, PRECO_SAIDA = 2.0, 10.0  # US$ por milhão de tokens; troque pelos do dia

  @observe()  # vira um span, com os argumentos e o retorno
  def buscar(pergunta):
      return ['Trocas são aceitas em até 30 dias.']  # aqui entra a sua busca

  def gerar(pergunta, trechos, prompt):
      sistema = prompt.compile(loja='Loja Aurora')  # preenche o {{loja}} do prompt
      mensagens = [{'role': 'user', 'content': '\n'.join([*trechos, pergunta])}]
      with langfuse.start_as_current_observation(
              as_type='generation', name='resposta', model=MODELO, prompt=prompt,
              input=[{'role': 'system', 'content': sistema}, *mensagens]) as geracao:
          r = llm.messages.create(model=MODELO, max_tokens=4096,
                                  system=sistema, messages=mensagens)
          texto = ''.join(bloco.text for bloco in r.content if bloco.type == 'text')
          uso = {'input': r.usage.input_tokens, 'output': r.usage.output_tokens,
                 'cache_read_input_tokens': r.usage.cache_read_input_tokens or 0}
          # Se você ligar o cache do prompt, registre também a escrita nele.
          precos = {'input': PRECO_ENTRADA, 'output': PRECO_SAIDA,
                    'cache_read_input_tokens': 0.05 * PRECO_ENTRADA}
          geracao.update(output=texto, usage_details=uso,
                         cost_details={tipo: n * precos[tipo] / 1e6 for tipo, n in uso.items()})
      return texto

  def responder(pergunta, usuario, conversa):
      with langfuse.start_as_current_observation(
              as_type='span', name='atendimento', input=pergunta) as raiz:
          with propagate_attributes(user_id=usuario, session_id=conversa, tags=['suporte']):
              prompt = langfuse.get_prompt('suporte')  # a versão com o rótulo production
              texto = gerar(pergunta, buscar(pergunta), prompt)
          raiz.update(output=texto)
      return texto, raiz.trace_id

  texto, trace_id = responder('Posso trocar um tênis depois de 20 dias?', 'u123', 'c456')

  # Mais tarde, o usuário clica no polegar: o feedback fica preso àquele trace.
  langfuse.create_score(trace_id=trace_id, name='feedback', value=1, data_type='BOOLEAN')

  # Antes de promover a versão em staging, rode-a nos casos que deram errado.
  candidato = langfuse.get_prompt('suporte', label='staging')

  def tarefa(*, item, **_):
      return gerar(item.input, buscar(item.input), candidato)

  langfuse.get_dataset('casos-ruins').run_experiment(name='prompt em staging', task=tarefa)

  langfuse.flush()  # envia o que ainda está na fila
`;

/**
 * Kept apart because `teoria` inserts it twice: under the first figure and again beside the worked
 * example, so both places show the same rules. The division by 10⁶ is there because prices are
 * quoted per million tokens: (2,500 × 3 + 300 × 15) ÷ 10⁶ = 0.0120. The first rule uses the ends
 * rather than a sum, so that parallel stages are not counted twice and waiting time is not lost.
 */
const REGRAS_DO_TRACE = html`
  <div class="formula">
    duração = maior fim − menor início<br /><br />
    parte de uma etapa =<br />duração dela ÷ duração total<br /><br />
    custo de uma generation =<br />(tokens de entrada × preço de entrada<br />+ tokens de saída × preço de saída)<br />÷ 10⁶
  </div>
`;

/**
 * Uses the `&nbsp;` entity, so the result belongs in HTML and would show the entity literally
 * where text is not parsed as markup. It keeps the number and its unit on one line.
 */
const segundos = (valor: number) => `${formatar(valor)}&nbsp;s`;
/**
 * Two decimals are for rates well below 1%, where one would hide the difference being discussed:
 * 0.00368 becomes 0,37% here, and would be 0,4% with one decimal. The argument is a fraction, not
 * a percentage.
 */
const p2 = (fracao: number) => porcento(fracao, 2);
/**
 * Zero is a valid delay, meaning that the alert fired in the very minute the incident began, and
 * it is worded as "na hora" instead of "0 min". The delays in the table count from zero, so a
 * warning in the ninth minute appears as 8 min.
 */
const demora = (minutos: number) => (minutos ? `${minutos} min` : 'na hora');

/**
 * Builds the section on the eight pitfalls, which `teoria` places under its own heading. The order
 * of the subsections is the order of the closing table, and that table repeats their advice as
 * eight numbered questions, so adding, removing or moving a subsection means editing the table
 * too. It takes no parameters: results come from `medidas`, and the checks with other seeds and
 * settings from `dados`. `figuraPsi` and `figuraEspiar` read the same `medidas`, which keeps
 * figures and paragraphs in agreement.
 */
function producaoMedida(): string {
  // One group of results per subsection, in the order in which they are used. Shares are
  // fractions, with the percent sign added on output. `caminho.soma` is a ratio, the sum of the
  // bars over the duration, and so the text subtracts 1 to get the excess: in the trace of the
  // first figure, 3.2 ÷ 3.0 - 1 is about 7%.
  const { caminho, p95, amostras, custo, alertas, qualidade, deriva, aa } = medidas;
  // In both groups `guardado` is the share of traffic stored and `direta` the error rate read
  // straight from the sample. `comPesos` is taken from the tail group alone. Head sampling keeps
  // errors and successes with the same probability, so its direct rate has no bias, just noise;
  // tail sampling keeps every error, and its direct rate is inflated until each drawn trace counts
  // as 1 ÷ 0.05 = 20. The difference between the two `guardado` values is multiplied by 100 to
  // read as percentage points.
  const { cabeca, cauda } = amostras;
  // `falsos` counts false alarms in the week, while `rapido` and `lento` are delays in minutes,
  // passed through `demora`. The burn rate delays can be checked by hand. In the fast incident, t
  // × 50% ÷ 60 must pass 7.2%, which takes 8.64 minutes, hence the ninth. In the slow one, (3.5t +
  // 0.2 × (360 - t)) ÷ 360 must pass 3, which gives 3.3t > 1,008 and t just over 305. Those limits
  // are typed into the formula, so they must change along with the simulated incidents.
  const { limiar, burnRate } = alertas;
  // `v1` and `v2` are the two versions of the prompt. `bruta` is the share that the judge flagged,
  // `corrigida` the same after removing its known errors, and `real` the truth that the simulator
  // knows. With a real rate of 12%, a judge with 85% sensitivity and 95% specificity flags 0.102 +
  // 0.044 = 14.6%, and (0.146 - 0.05) ÷ 0.80 brings back 12%. The formula in the text types in
  // those two properties and subtracts 0.05 from `bruta` itself, so it depends on the judge
  // keeping them.
  const { v1, v2 } = qualidade;
  // Shows a value together with how far it falls below the exact p95 of the day, which is the
  // reference for the two averages in the table. With 4.2 s against 5.8 s, 1 - 4.2 ÷ 5.8 gives 28%
  // below. It is meant for values under the reference: a larger one would give a negative
  // percentage next to the word "abaixo". The madrugada and pico rows skip it because they are
  // percentiles of other periods, not estimates of the day's.
  const abaixo = (valor: number) => `${segundos(valor)} (${porcento(1 - valor / p95.dia)} abaixo)`;
  // The true error rate, known because the traffic is simulated. The divisor is the number of
  // simulated requests, and the paragraphs repeat it as 100.000; all of them must change together.
  // With 368 errors the rate is 0.00368, or 0,37%. It goes into the table heading, into the check
  // of the weighted sum, and under `cauda.direta` to tell how many times the unweighted tail
  // sample overstates the errors: about 15 when that sample shows 5.5%.
  const taxaReal = amostras.erros / 100_000;

  // Sample sizes and worked sums in this text are typed, unlike the interpolated results beside
  // them. In the drift part, 0.5 added to a count of zero among 21,000 questions gives 0.0024%, so
  // a new theme with 5.7% of the day contributes 0.057 × ln(0.057 ÷ 0.000024), about 0.44. Nearly
  // the whole PSI of that day thus depends on the constant added; with 5 instead, the same term
  // falls to about 0.31. The cost per trace divides by 20,000, which must equal the number of
  // traces behind `custo`.
  return html`
    <p>
      No projeto guiado, você cuida de um assistente de suporte sabendo só o que ele registra. O tráfego é simulado, e
      por isso dá para comparar cada número do painel com a verdade. Os valores são desta simulação, e os da sua
      aplicação serão outros. As oito armadilhas são as mesmas.
    </p>

    <h3>O caminho crítico decide o que otimizar</h3>
    <p>
      Comece pelo span que termina por último e vá voltando: por quem ele estava esperando? Essa fila de spans é o
      <strong>caminho crítico</strong>. Acelerar o que está fora dela não muda nada para o usuário.
    </p>
    <p>
      Em 2.000 traces, o embedding, o rerank (o re-ranking, que reordena os trechos achados) e a geração estão no caminho 100% das
      vezes. Das duas buscas, só entra a que termina mais tarde: a vetorial em ${p1(caminho.vetorial)} dos traces, a
      BM25 em ${p1(caminho.bm25)}. Por causa desse paralelismo, a soma das barras passa a duração em
      ${p1(caminho.soma - 1)}, na média.
    </p>
    <p>
      Refizemos as contas com uma etapa de cada vez levando a metade do tempo. A espera média, de
      ${segundos(espera.media)}, cai ${segundos(espera.semMetadeDe.bm25)} com a BM25,
      ${segundos(espera.semMetadeDe.vetorial)} com a busca vetorial e ${segundos(espera.semMetadeDe.geracao)} com a
      geração. Otimize o que é longo e está no caminho.
    </p>

    <h3>Percentis não se tiram média</h3>
    <p>
      O painel guarda o p95 de cada minuto. No fim do dia, alguém tira a média e a chama de "p95 do dia". Veja o que sai
      num dia de madrugada vazia e tarde cheia:
    </p>
    ${tabela(
      ['Número do relatório', 'Valor'],
      [
        [`p95 das ${inteiro(p95.requisicoes)} requisições`, `<strong>${segundos(p95.dia)}</strong>`],
        ['média dos p95 por minuto', abaixo(p95.media)],
        ['a mesma, ponderada pelo volume', abaixo(p95.ponderado)],
        ['p95 de 0h a 6h', segundos(p95.madrugada)],
        ['p95 de 12h a 18h', segundos(p95.pico)],
      ],
    )}
    <p>
      Na média simples, um minuto da madrugada, com 2 requisições rápidas, pesa o mesmo que um do pico, com 60 lentas.
      Ponderar ajuda, mas não resolve. Pense em dois minutos de 100 requisições: num, todas levam 1 s; no outro, 9 s. A
      média dos p95 é 5 s, com ou sem pesos. O p95 das 200 é 9 s.
    </p>
    <p>
      A saída é guardar um <strong>histograma</strong> por minuto: quantas requisições caíram em cada faixa de latência.
      Contagens se somam. Some os histogramas e só então tire o percentil. Com faixas de meio segundo, isso dá
      ${segundos(p95DoHistograma)}, quase o valor exato.
    </p>

    <h3>Amostrar na cabeça ou na cauda</h3>
    <p>
      Com muito tráfego, guardar todos os traces sai caro. A amostragem <strong>na cabeça</strong> sorteia quando a
      requisição começa, sem saber como ela vai acabar. A amostragem <strong>na cauda</strong> espera o fim: guarda todas
      as que deram erro ou passaram de 6 s, e sorteia entre as outras. Em 100.000 requisições:
    </p>
    ${tabela(
      [
        'Amostra de 5%',
        'Tráfego guardado',
        `Erros (de ${amostras.erros})`,
        `Taxa de erro estimada (real: ${p2(taxaReal)})`,
      ],
      [
        ['na cabeça', p1(cabeca.guardado), `${cabeca.erros}`, p2(cabeca.direta)],
        ['na cauda, contando direto', p1(cauda.guardado), `${cauda.erros}`, p2(cauda.direta)],
        [
          'na cauda, com pesos',
          p1(cauda.guardado),
          `${cauda.erros}`,
          `<strong>${p2(cauda.comPesos)}</strong>`,
        ],
      ],
    )}
    <p>
      A cabeça joga fora mais de nove em cada dez erros, justo os traces que você ia querer abrir. A cauda fica com todos,
      por ${formatar(100 * (cauda.guardado - cabeca.guardado), 1)} ponto percentual a mais de armazenamento. Só que a
      amostra dela tem erros de sobra, de propósito: contada direto, a taxa sai ${inteiro(cauda.direta / taxaReal)} vezes
      a real.
    </p>
    <p>
      O conserto é dar a cada trace um <strong>peso</strong>, 1 ÷ a probabilidade de ele ter sido guardado. Uma requisição
      comum vale por 1 ÷ 0,05 = 20. Um erro, ou uma requisição lenta, vale só por si. Os pesos somam cerca de 100.000, e a
      taxa volta a ${amostras.erros} ÷ 100.000 ≈ ${p2(taxaReal)}.
    </p>
    <p>
      Os ${p2(cabeca.direta)} da cabeça não são viés, são o ruído de contar poucos erros. Em 20 outras sementes, ela errou
      ora para cima, ora para baixo, em média por ${porcento(outrasSementes.erroDaAmostra.cabeca)} do valor real. A cauda
      com pesos errou por ${porcento(outrasSementes.erroDaAmostra.cauda)}.
    </p>

    <h3>Para onde vai o dinheiro</h3>
    <p>
      Os 20.000 traces do mês custaram US$&nbsp;${formatar(custo.total)}, ou
      US$&nbsp;${formatar(custo.total / 20_000, 3)} cada um. Essa média não mostra nenhum dos dois problemas:
    </p>
    <ul>
      <li>
        <strong>Poucos usuários gastam muito.</strong> Os ${custo.maiores} maiores, 1% dos ${custo.usuarios}, fazem
        ${p1(custo.topo)} do custo. A parte deles varia bastante: em 20 outras sementes, foi de
        ${p1(outrasSementes.topo[0])} a ${p1(outrasSementes.topo[1])}.
      </li>
      <li>
        <strong>Alguns agentes entram em laço.</strong> Um trace normal chama o modelo de 1 a 4 vezes. Em ${custo.lacos}
        traces, o agente repetiu a mesma ferramenta e chegou a algo entre 25 e 40 gerações. São
        ${p2(custo.lacos / 20_000)} dos traces e ${p1(custo.dosLacos)} do custo.
      </li>
    </ul>
    <p>
      Um teto de 8 gerações por trace teria poupado ${p1(custo.economia)} da conta, sem tocar em nenhum trace normal.
    </p>

    <h3>Alerta por limiar ou por burn rate</h3>
    <p>
      O <strong>SLO</strong> é a meta que a equipe se dá. Aqui, 99,5% das requisições sem erro em 30 dias, ou 720 horas. O
      0,5% que sobra é o <strong>orçamento de erro</strong>. O <strong>burn rate</strong> é a velocidade com que ele está
      sendo gasto: a taxa de erro ÷ 0,5%. Com burn rate 1, o orçamento dura exatamente o mês.
    </p>
    <p>
      O alerta mais simples é um limiar: tocar quando os erros dos últimos 5 minutos passam de 2%. O do
      <em>Site Reliability Workbook</em>, do Google, só toca quando uma fatia do orçamento já se foi. Basta uma destas
      condições:
    </p>
    <ul>
      <li>
        burn rate acima de 14,4 (7,2% de erros) na última hora e também nos últimos 5 minutos. Isso gasta 14,4 × 1 h ÷ 720 h
        = 2% do orçamento;
      </li>
      <li>
        burn rate acima de 6 (3% de erros) nas últimas 6 horas e também nos últimos 30 minutos. Isso gasta 6 × 6 h ÷ 720 h =
        5%.
      </li>
    </ul>
    <p>
      A janela longa diz que o estrago é grande. A curta diz que ele continua.
      A semana simulada tem 0,2% de erros de fundo, dois incidentes e 12 picos de até 3 minutos, que passam sozinhos:
    </p>
    ${tabela(
      ['', 'Limiar', 'Burn rate'],
      [
        ['Alarmes falsos na semana', `${limiar.falsos}`, `${burnRate.falsos}`],
        [
          'Aviso do incidente rápido (50% de erros por 20 min)',
          demora(limiar.rapido),
          demora(burnRate.rapido),
        ],
        ['Aviso do incidente lento (3,5% por 6 h)', demora(limiar.lento), demora(burnRate.lento)],
      ],
    )}
    <p>
      Os dois atrasos do burn rate saem à mão. Depois de t minutos de incidente, a janela longa cruza o seu limite quando:
    </p>
    <div class="formula">
      rápido: t × 50% ÷ 60 > 7,2%<br />t > 8,6 minutos<br />lento: (3,5·t + 0,2·(360 − t)) ÷ 360 > 3<br />t > 305 minutos
    </div>
    <p>
      No rápido, o alerta toca no nono minuto do incidente. Como a tabela conta a partir de zero, o atraso é
      ${burnRate.rapido}. No lento, a diferença entre 305 e ${burnRate.lento} é do sorteio.
    </p>
    <p>
      O limiar avisa antes, mas toca à toa, e um alarme que toca todo dia acaba ignorado. Em
      20 outras semanas, ele deu de ${outrasSementes.falsosDoLimiar[0]} a ${outrasSementes.falsosDoLimiar[1]} alarmes falsos
      por semana; o burn rate deu ${outrasSementes.falsosDoBurnRate} ao todo, no primeiro minuto de uma delas, com as
      janelas ainda vazias.
    </p>
    <p>
      O que cala os picos curtos é a janela mais longa. Com o mesmo limiar de 2%, mas em 20 minutos, a semana da tabela não
      tem alarme falso, e as outras 20 têm ${limiarDe20Minutos.falsosNasOutras} ao todo. O incidente lento é notado em
      ${limiarDe20Minutos.lento} minutos. O burn rate serve para outra coisa: só acordar alguém quando uma parte combinada do
      orçamento se foi. Ele deixou o incidente lento correr por cinco horas porque só ali o gasto chegou a 5%.
    </p>
    <p>
      As janelas curtas não mudam a tabela. Elas servem para desligar o alerta depois do conserto. Nas 20 semanas, ele calou
      ${outrasSementes.desliga.comAsCurtas} minutos depois do fim do incidente rápido, na mediana. Sem elas, seriam
      ${outrasSementes.desliga.semElas}.
    </p>
    <p>
      Sobra um ponto cego: 2% de erros, dia após dia, são um burn rate de 4. Nenhuma das duas condições dispara, e o
      orçamento acaba em 30 ÷ 4 = 7,5 dias. Por isso o livro tem uma terceira, burn rate acima de 1 por 3 dias, que abre um
      chamado em vez de acordar alguém.
    </p>

    <h3>Feedback raro e um juiz numa amostra</h3>
    <p>
      Uma resposta errada não entra na taxa de erro. Para medir a qualidade, o mais à mão é o 👍/👎. Mas, na versão 1 do
      prompt, só ${p1(qualidade.cobertura)} das interações tiveram clique. Desses cliques, ${p1(v1.cliques)} foram 👎, e a
      taxa real de falha era ${p1(v1.real)}.
    </p>
    <p>
      É que quem teve problema clica mais. No simulador, 12% das respostas falham, e 6% das falhas levam 👎. Dos acertos,
      1,5% levam 👍 e 0,2% levam 👎:
    </p>
    <div class="formula">
      👎: 0,12 × 6% + 0,88 × 0,2%<br />= 0,72% + 0,18% = 0,90%<br />👍: 0,88 × 1,5% = 1,32%<br />0,90 ÷ (0,90 + 1,32) ≈ 40%
    </div>
    <p>
      Mais tráfego não conserta isso. O que conserta é sortear os traces e pedir a um <strong>juiz LLM</strong> que os
      avalie. Ele também erra. O do projeto foi programado para pegar 85% das falhas (a <strong>sensibilidade</strong>) e
      acusar 5% dos acertos (a <strong>especificidade</strong> é 95%). Aqui o caso positivo é a falha. Em
      <a href="#/ia-generativa/avaliacao-rag/teoria">Avaliação de RAG</a>
      era a resposta certa, e por isso os dois nomes trocaram de lugar.
    </p>
    <p>
      Em 1.000 traces da versão 1, o juiz apontou ${p1(v1.bruta)} de falhas.
      Essa taxa mistura as falhas que ele pegou com os acertos que acusou: 0,85 × real + 0,05 ×
      (1 − real). Isolar a real nessa conta dá a correção de Rogan e Gladen:
    </p>
    <div class="formula">
      (taxa do juiz + espec. − 1)<br />÷ (sens. + espec. − 1)<br />= (${formatar(v1.bruta, 3)} + 0,95 − 1) ÷ (0,85 + 0,95 − 1)<br />=
      ${formatar(v1.bruta - 0.05, 3)} ÷ 0,80 = ${p1(v1.corrigida)}
    </div>
    <p>
      A real era ${p1(v1.real)}. Na versão 2, a corrigida deu ${p1(v2.corrigida)}, e a real, ${p1(v2.real)}. A correção tira
      o viés, e não o ruído: com 1.000 traces, o erro padrão ainda passa de 1 ponto. Na média de 20 outras sementes, o juiz
      bruto ficou ${formatar(outrasSementes.viesDoJuiz.bruto, 1)} pontos acima da verdade, e o corrigido,
      ${formatar(outrasSementes.viesDoJuiz.corrigido, 1)}.
    </p>
    <p>
      Na vida real, a sensibilidade e a especificidade vêm de um conjunto rotulado por pessoas, e têm a sua própria margem de
      erro. Meça-as de novo quando o juiz ou o produto mudar. E não jogue fora os 👎: eles medem mal a taxa, mas apontam
      ótimos traces para ler.
    </p>

    <h3>Deriva das entradas</h3>
    <p>
      O código é o mesmo, mas as perguntas mudam. Isso é a <strong>deriva</strong>, ou
      <a href="#/mlops/monitoramento-drift/teoria">drift</a>, como se diz em MLOps. Para vê-la, classifique
      as perguntas por tema e compare as proporções de cada dia (q) com as de um período de referência (p). O
      <strong>PSI</strong>, índice de estabilidade da população, resume a diferença num número:
    </p>
    <div class="formula">PSI = Σ (q − p) × ln(q ÷ p)</div>
    <p>
      Ele é zero quando nada muda. Pela regra de bolso, acima de 0,2 a mudança é grande. No projeto, a loja lança um produto
      no dia 18:
    </p>
    ${figuraPsi()}
    <p>
      O tema novo não existia nas 21.000 perguntas de referência. Para não dividir por zero, soma-se 0,5 a toda contagem, e
      ele fica com 0,0024%. No dia 18, teve ${deriva.novasNoLancamento} das 3.000 perguntas, ou
      ${p1(deriva.novasNoLancamento / 3000)}. Só a parcela dele é quase o PSI inteiro:
    </p>
    <div class="formula">0,057 × ln(0,057 ÷ 0,000024)<br />≈ 0,057 × 7,8 ≈ 0,44</div>
    <p>
      Repare que o tamanho do salto depende daquele 0,5. Somando 5, o mesmo dia daria ${formatar(psiComOutraSuavizacao)}. A
      regra do 0,2 foi feita para categorias que já existiam. Com uma categoria nova, leia o PSI como um aviso, e vá ver se a
      base de documentos já fala do assunto.
    </p>

    <h3>O A/B do prompt e o perigo de espiar</h3>
    <p>
      Um <a href="#/estatistica/testes-hipotese-ab/teoria">teste A/B</a> sorteia os usuários entre duas versões do prompt, e
      o painel mostra o resultado todo dia. Dá vontade de
      parar assim que a diferença passa de 1,96 erro padrão (|z| > 1,96). Simulamos 2.000 testes <strong>A/A</strong>, em
      que todo vencedor é falso: os dois braços resolvem 70% dos casos, com 500 requisições por braço por dia, durante 14
      dias. Quem decide só no dia 14 declara um vencedor em ${p1(aa.noFim)} deles. Quem para no primeiro sinal, em
      <strong>${p1(aa.espiando)}</strong>, porque cada olhada dá mais uma chance ao acaso. Exigir |z| > ${formatar(aa.limiar)}
      traz as 14 olhadas de volta aos 5%. É a ideia dos limites de Pocock para testes sequenciais, e o preço é planejar um
      teste maior para achar uma diferença real.
    </p>
    ${figuraEspiar()}

    <h3>Observabilidade, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. Vai acelerar uma etapa?', 'Veja antes se ela está no caminho crítico.'],
        [
          '2. Vai juntar percentis de minutos ou de servidores?',
          'Guarde histogramas, some-os e tire o percentil no fim.',
        ],
        ['3. Guardar todos os traces ficou caro?', 'Amostre na cauda e calcule as taxas com pesos.'],
        ['4. A conta subiu?', 'Abra o custo por usuário e por trace, e ponha um teto de gerações.'],
        [
          '5. O alerta toca à toa?',
          'Alongue a janela. Se só vale acordar alguém quando parte do orçamento se foi, alerte por burn rate.',
        ],
        [
          '6. Quer saber quantas respostas são ruins?',
          'Use um juiz numa amostra aleatória, corrigido pela sensibilidade e pela especificidade.',
        ],
        ['7. As perguntas podem ter mudado?', 'Calcule todo dia o PSI dos temas contra uma referência.'],
        ['8. Está olhando o A/B todo dia?', 'Decida só no fim, ou suba o limiar.'],
      ],
    )}
  `;
}

/**
 * Assembles the lesson from top to bottom and returns it as a string, without keeping any state
 * between calls. The worked example relies on the first figure: both use `RAIZ` and `ETAPAS`, and
 * the reader is sent back to the drawing to follow the sums. The measured section sits before the
 * example, so terms such as percentile, score and dataset are defined in the text above it.
 */
export function teoria(): string {
  // Gives the first three cells of a table row, and the caller adds the fourth, the cost. The root
  // and the stages go through the same function, so their times share one format. One decimal is
  // enough because the times of this trace are in tenths of a second.
  const tempos = ({ nome, inicio, fim }: typeof RAIZ) => [nome, formatar(inicio, 1), formatar(fim, 1)];

  // In the table of the example, a stage with `tokens` shows "a calcular", since its cost is the
  // first exercise, and a zero cost is printed without decimals. The solution is typed: stages
  // span 2.9 - 0.1 = 2.8 s, and the generation takes 2.0 ÷ 2.8 = 71% of that. For the ten
  // latencies, the p95 sits at position 0.95 × 9 = 8.55, between 3.8 and 6.0, giving 3.8 + 0.55 ×
  // 2.2 = 5.01 s. Changing `ETAPAS` updates the table but not these sums.
  return html`
    <h2>O que é</h2>
    <p>
      Um cliente reclama: ontem, o assistente da loja disse que a troca vale por 90 dias, e são 30. Você abre o log e lê
      <code>POST /chat 200 OK</code>. Repete a pergunta, e a resposta vem certa. E agora?
    </p>
    <p>
      Numa aplicação com LLM, um log de texto não basta. A mesma entrada dá saídas diferentes. Uma resposta errada não
      levanta exceção. E a culpa pode ser do trecho que a busca trouxe, do prompt que o código montou ou do modelo.
      <strong>Observabilidade</strong> é registrar o bastante para responder, depois, a perguntas que você ainda não sabe que
      vai ter: o que aconteceu nesta requisição, quanto ela demorou, quanto custou, se prestou.
    </p>
    <p>
      O registro de uma requisição se chama <strong>trace</strong>. É uma árvore de <strong>observações</strong>: a raiz
      cobre a requisição inteira, e cada etapa fica pendurada em quem a chamou.
    </p>
    <ul>
      <li>
        Um <strong>span</strong> é uma etapa do seu código, como uma busca ou uma ferramenta. Guarda o início, o fim, a entrada
        e a saída.
      </li>
      <li>
        Uma <strong>generation</strong> é o span de uma chamada ao modelo. Guarda também qual modelo, o prompt, os tokens de
        entrada e de saída e o custo.
      </li>
      <li>
        O <strong>trace</strong> leva o que vale para a requisição toda: o usuário, a conversa (ou sessão) a que ela pertence,
        as tags e a versão da aplicação.
      </li>
    </ul>
    <p>
      Com o trace de ontem, o mistério dura um minuto: a busca trouxe a política antiga, e o modelo só a repetiu.
    </p>
    <p>
      Esta lição usa o <strong>Langfuse</strong>, uma plataforma de código aberto que você pode contratar ou instalar no seu
      servidor. LangSmith, Arize Phoenix e MLflow fazem um trabalho parecido, e os conceitos valem para todos. O SDK de Python
      do Langfuse, na versão 5, é construído sobre o <strong>OpenTelemetry</strong>, o padrão aberto de traces. Assim, os spans
      do LLM podem entrar na mesma árvore que os do banco de dados e das chamadas HTTP, e seguir também para outra ferramenta.
    </p>

    <h2>Intuição</h2>
    <p>
      Um trace é o gráfico de Gantt da requisição: uma barra por etapa, no lugar dela no tempo. Este é o de um RAG, que busca
      trechos de documentos de dois jeitos, por palavras (BM25) e por vetores, e os entrega ao modelo.
    </p>
    ${figuraTrace()}
    <p>Três contas tiram dele quase tudo. Os preços são por milhão de tokens:</p>
    ${REGRAS_DO_TRACE}
    <p>
      A duração vem das pontas, e não da soma das barras. O tempo em que duas etapas rodam juntas entra duas vezes na soma,
      e o tempo parado entre uma e outra não entra nenhuma. O <strong>gargalo</strong> é a etapa mais longa, o primeiro lugar onde procurar tempo.
      Aqui, é a geração.
    </p>
    <p>
      Um trace conta um caso. Para milhares, a latência se resume em <strong>percentis</strong>. O <strong>p50</strong>, a
      mediana, é a experiência típica. O <strong>p95</strong> é onde começam os 5% mais lentos: uma requisição em vinte espera
      isso ou mais. A média engana, porque a latência tem cauda longa. Se 90 requisições levam 1 s e 10 levam 11 s, a média é
      2 s, um tempo que ninguém viu. Por isso os alertas e o <strong>SLA</strong>, o nível de serviço prometido ao cliente, se
      escrevem em percentis: "p95 abaixo de 4 s".
    </p>
    <p><strong>O que mais entra</strong>, além dos traces:</p>
    <ul>
      <li>
        <strong>Versões do prompt.</strong> O prompt mora na plataforma, e cada edição cria uma versão. Rótulos como
        <code>production</code> e <code>staging</code> apontam para uma delas, e o código pede o prompt pelo rótulo. Publicar, ou
        voltar atrás, é mover o rótulo, sem deploy. Cada generation registra a versão que usou.
      </li>
      <li>
        <strong>Avaliação online e feedback.</strong> Um trace pode receber notas, que a plataforma chama de <em>scores</em>.
        Elas vêm do usuário (👍/👎), de uma regra (a resposta cita a fonte?) ou de um juiz LLM que lê uma amostra.
      </li>
      <li>
        <strong>Datasets tirados da produção.</strong> A entrada de um trace ruim vira um caso de teste. Rodar uma versão nova do
        prompt em todos esses casos é um <strong>experimento</strong>.
      </li>
    </ul>
    ${figuraCiclo()}

    <h2>A produção, medida</h2>
    ${producaoMedida()}

    <h2>Quando usar</h2>
    <ul>
      <li><strong>Desde a primeira versão.</strong> Ler o prompt como ele chegou ao modelo já acha muitos defeitos.</li>
      <li><strong>Em produção, sempre.</strong> O trace que não foi gravado não se reconstrói depois da reclamação.</li>
      <li>
        <strong>Para controlar o custo.</strong> Na fatura, um agente em laço some no total. Nos traces, é aquele com 40
        generations.
      </li>
      <li>
        <strong>Antes de trocar o modelo ou o prompt.</strong> Rode a mudança como um experimento, num dataset tirado da
        produção.
      </li>
      <li>
        <strong>Com três cuidados:</strong>
        <ul>
          <li>
            Traces guardam o que o usuário digitou. Mascare os dados pessoais (PII), como e-mail, CPF e telefone,
            <em>antes</em> de exportar, com a função de máscara do SDK. Nenhuma máscara pega tudo, e a LGPD vale para os traces
            também: guarde só o necessário, pelo tempo necessário, e limite quem pode ler.
          </li>
          <li>
            Com muito volume, amostre com <code>sample_rate</code>. Com 20% já se tem boa estatística de latência e de custo por
            trace. Mas isso é amostragem na cabeça: quatro em cada cinco erros ficam de fora, e os totais têm de ser
            multiplicados por 5.
          </li>
          <li>
            O envio é feito em lotes, em segundo plano, para não atrasar a resposta. Num script curto, chame
            <code>flush()</code> antes de terminar, ou os últimos traces podem se perder.
          </li>
        </ul>
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Depurar vira ler o trace, sem ter de reproduzir a falha.</li>
          <li>Custo e latência aparecem por etapa, por usuário e por versão.</li>
          <li>Os prompts têm versões e se trocam sem deploy.</li>
          <li>A produção alimenta os testes.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Os traces têm dados sensíveis, e pedem máscara e prazo de retenção.</li>
          <li>É mais um serviço para manter ou pagar.</li>
          <li>Com muito volume, armazenar sai caro. A amostragem alivia.</li>
          <li>O feedback dos usuários é raro e enviesado.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Volte ao trace da primeira figura, uma pergunta à central de ajuda. A geração leu 2.500 tokens e escreveu 300. Os preços,
      ilustrativos, são de US$&nbsp;3 por milhão de tokens de entrada e US$&nbsp;15 por milhão de saída.
    </p>
    ${tabela(
      ['Observação', 'Início (s)', 'Fim (s)', 'Custo (US$)'],
      [
        [...tempos(RAIZ), 'soma dos filhos'],
        ...ETAPAS.map((e) => [...tempos(e), e.tokens ? 'a calcular' : formatar(e.custo, e.custo ? 4 : 0)]),
      ],
    )}
    ${REGRAS_DO_TRACE}
    <ol>
      <li>
        <strong>Custo.</strong> A geração custa (2.500 × 3 + 300 × 15) ÷ 1.000.000 = US$&nbsp;0,0120. Com o embedding, o trace
        custa US$&nbsp;0,0121, e 99% disso é da geração.
      </li>
      <li>
        <strong>Duração.</strong> As etapas ocupam 2,9 − 0,1 = 2,8 s. As barras somam 0,2 + 0,4 + 0,6 + 2,0 = 3,2 s, porque a
        busca BM25 se esconde dentro da vetorial. A raiz dura 3,0 s: conta também 0,1 s antes da primeira etapa e 0,1 s depois da
        última.
      </li>
      <li><strong>Gargalo.</strong> É a geração, com 2,0 ÷ 2,8 = 71% do tempo das etapas.</li>
      <li>
        <strong>Percentis.</strong> Dez requisições levaram, em ordem, 1,2; 1,4; 1,5; 1,6; 1,8; 1,9; 2,1; 2,4; 3,8 e 6,0 s. Chame
        a lista de v, com posições de 0 a 9. O percentil p se interpola entre dois vizinhos, como faz o numpy:
        <div class="formula">
          posição = p ÷ 100 × (n − 1)<br />i = parte inteira da posição<br /><br />valor = v[i]<br />+ (posição − i) × (v[i + 1] − v[i])
        </div>
        A média é 2,37 s. O p50 cai na posição 4,5 e vale 1,8 + 0,5 × 0,1 = 1,85 s. O p95 cai na posição 8,55 e vale 3,8 + 0,55 ×
        2,2 = <strong>5,01 s</strong>.
      </li>
    </ol>
    <p>
      Se o SLA é "p95 abaixo de 4 s", a média parece folgada, mas o p95 estoura. Dez requisições só servem para aprender a conta:
      um p95 confiável pede centenas. O passo seguinte, porém, é o mesmo: abrir os traces das duas mais lentas e ver que barra
      cresceu. No laboratório, você explora um trace e a cauda de um dia.
    </p>

    <h2>Como usar no código</h2>
    <p>
      O programa instrumenta um RAG de suporte, do trace ao experimento. Antes, crie no Langfuse um prompt de texto chamado
      <code>suporte</code>, com a variável <code>{{loja}}</code> e os rótulos <code>production</code> e <code>staging</code>, e
      um dataset <code>casos-ruins</code>, com uma pergunta em cada item. Os preços no código são outros, também ilustrativos.
      Não rodamos este programa com o Langfuse, e o SDK muda
      depressa: se um nome não bater, vale a documentação.
    </p>
    ${codigo(RAG_INSTRUMENTADO)}
    <p class="destaque">
      Na versão 5, a entrada e a saída do trace são as da observação raiz, e <code>propagate_attributes</code> passa o usuário, a
      conversa e as tags a todos os filhos criados dentro do bloco. Antes de receber clientes de verdade, troque
      <code>get_client()</code> por um <code>Langfuse(...)</code> configurado com uma função de máscara: como está, o programa
      exporta as perguntas inteiras. É também ali que entra
      <code>sample_rate=0.2</code>, para gravar cerca de 20% dos traces.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Alertas sobre SLOs:</strong> o capítulo 5 do <em>Site Reliability Workbook</em> passa por seis desenhos de
        alerta, do limiar simples ao burn rate em várias janelas, e compara a precisão, o recall e o tempo de detecção deles.
      </li>
      <li>
        <strong>Amostragem:</strong> a página do OpenTelemetry compara os dois tipos. A da cauda precisa do trace inteiro para
        decidir, e por isso roda no coletor, o serviço que recebe os spans, e não na aplicação.
      </li>
      <li>
        <strong>Espiar o A/B:</strong> em <em>How Not To Run an A/B Test</em>, Evan Miller mostra por que fixar antes o tamanho da
        amostra, e aponta os testes sequenciais para quem precisa olhar no meio.
      </li>
      <li>
        <strong>O livro:</strong> <em>Observability Engineering</em> (2022), de Charity Majors, Liz Fong-Jones e George Miranda,
        trata de SLOs, de alertas por burn rate e de eventos de alta cardinalidade, os que têm campos com muitos valores
        possíveis, como o id do usuário.
      </li>
    </ul>
  `;
}
