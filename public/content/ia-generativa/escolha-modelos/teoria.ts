/*
 * Builds the theory page of a lesson on choosing a language model, as one HTML string of
 * Portuguese prose, formulas, tables and figures. Simulated results come from `medidas`, pass
 * through small formatting helpers and land in sentences and tables, while other numbers are typed
 * by hand into the prose around them. Because the two kinds sit side by side, a change in the
 * measured data also calls for rereading the nearby text. The Python script and the cost formula
 * are built once, when the module loads, and teoria() places them in the page on each call.
 */
import { formatar } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/escolha-modelos';
import { figuraCache, figuraEspera, figuraFronteira, figuraPercentis } from './figuras';

/**
 * Python shown to the reader as text through codigo(), not executed here. The stream chunk that
 * carries usage can have no choices, hence the test before `choices[0]`, and `parte.usage or uso`
 * keeps the last usage seen. If no text arrives, the total time stands in for TTFT. The answer is
 * trimmed and lowercased but the golden category is not, so categories must be stored in
 * lowercase. With 800 input and 5 output tokens at 1.0 and 5.0, the cost is 825 ÷ 1e6 = 0.000825
 * dollars. The space in `US$ {` keeps JavaScript from reading an interpolation.
 */
const COMPARADOR = py`
  # Não roda no app: só no seu computador (pip install "openai>=3,<4" numpy).
  # Conferido em dezembro de 2026, com um servidor local no lugar do provedor.
  import json
  import time

  import numpy as np
  from openai import OpenAI

  # Dólares por milhão de tokens (entrada, saída). Troque pelos preços do dia.
  # Um modelo sai de linha em cerca de um ano. Os atuais: developers.openai.com/api/docs/models
  PRECOS = {'gpt-6.1-terra': (1.0, 5.0), 'gpt-6.2-sol': (2.0, 10.0)}
  INSTRUCAO = ('Classifique o ticket em: cobranca, entrega, troca, tecnico ou outro. '
               'Responda só com a categoria.')

  cliente = OpenAI()  # lê a chave de OPENAI_API_KEY
  with open('golden.jsonl', encoding='utf-8') as arquivo:  # {"texto": ..., "categoria": ...}
      golden = [json.loads(linha) for linha in arquivo if linha.strip()]

  for modelo, (preco_entrada, preco_saida) in PRECOS.items():
      acertos, custos, ttfts, totais = [], [], [], []
      for ticket in golden:
          inicio = time.perf_counter()
          resposta, ttft, uso = '', None, None
          for parte in cliente.chat.completions.create(
                  model=modelo, max_completion_tokens=4096,  # o teto inclui o raciocínio
                  stream=True, stream_options={'include_usage': True},
                  messages=[{'role': 'system', 'content': INSTRUCAO},
                            {'role': 'user', 'content': ticket['texto']}]):
              if parte.choices and parte.choices[0].delta.content:
                  if ttft is None:  # o raciocínio, se houve, veio antes
                      ttft = time.perf_counter() - inicio
                  resposta += parte.choices[0].delta.content
              uso = parte.usage or uso
          totais.append(time.perf_counter() - inicio)
          ttfts.append(totais[-1] if ttft is None else ttft)
          acertos.append(resposta.strip().lower() == ticket['categoria'])
          # completion_tokens já inclui os tokens de raciocínio
          custos.append((uso.prompt_tokens * preco_entrada + uso.completion_tokens * preco_saida) / 1e6)

      p50, p95 = np.percentile(totais, [50, 95])
      print(f'{modelo}: acerto {np.mean(acertos):.1%}, US$ {np.mean(custos):.5f} por requisição, '
            f'TTFT p50 {np.median(ttfts):.2f} s, total p50 {p50:.2f} s, p95 {p95:.2f} s')
`;

/**
 * Shared by the intuition section and the worked example, so the reader meets the same formula in
 * both and an edit here changes both. Prices are per million tokens, which is why the sum is
 * divided by 1,000,000. For model B in the worked example, 2,000 input and 400 output tokens at 1
 * and 5 dollars give (2,000 + 2,000) ÷ 1,000,000 = 0.004 dollars, and 0.3 + 400 ÷ 150 gives 2.97
 * s. If a term is added or a unit changes, the hand-worked steps below the second use must be
 * recalculated too.
 */
const CUSTO_E_LATENCIA = html`
  <div class="formula">
    custo =<br>(tokens de entrada × preço de entrada<br>+ tokens de saída × preço de saída)<br>÷ 1.000.000<br><br>
    latência = TTFT<br>+ tokens de saída ÷ tokens por segundo
  </div>
`;

/**
 * Expects a value already in percent, since it appends the sign without multiplying by 100: a
 * share of 56.5% must arrive as 56.5, not 0.565. The fixed single decimal keeps table columns and
 * sentences at the same precision, so differences under a tenth of a point can vanish on the page.
 * The share of traffic routed to the large model does not pass through here; its sentence writes
 * the raw number and its own percent sign, so that value appears just as JavaScript prints it.
 */
const pct = (valor: number) => `${formatar(valor, 1)}%`;

/**
 * Takes no arguments and reads its data from the imported `medidas`, without changing it, so the
 * text depends on that object and on the figure functions called along the way. The destructured
 * parts are the ones used several times; the rest is read in place. Positions matter in some
 * reads: `leituras[1]` has to be the case of 10 requests per hour, because the sentence compares
 * it with the 56.5% worked out from λT = 0.833. Reordering that array would leave the page
 * rendering normally with the wrong number beside the theory.
 */
export function teoria(): string {
  const { partes, estrategias, aceitasErradas } = medidas;
  // Turns one measured pair into a row of three cells, matching the headers for strategy, accuracy
  // and average cost. The pair holds accuracy first and cost second, the reverse of
  // `medidas.candidatos`, whose entries start with cost and then accuracy. Swapping them would
  // still type-check, as both are numbers, and would print a cost as a percentage. Cost keeps four
  // decimals because the amounts are fractions of a cent or a few cents: at two decimals, 0.004
  // and 0.001 dollars would both round to zero. The `readonly` tuple type accepts both mutable and
  // readonly pairs.
  const estrategia = (nome: string, [acerto, custo]: readonly [number, number]) => [
    nome,
    pct(acerto),
    formatar(custo, 4),
  ];
  // Labels matched by position to the rows of `medidas.custosMes`, from the smallest volume to the
  // largest, each four times the one before. The `!` where they are read only silences the
  // compiler, so a fifth row of costs would need a fifth label here, and the sentence that speaks
  // of four volumes would need changing. Within a row, the costs must follow the header order:
  // API, GPU sized for the peak, GPU with autoscaling. The monthly floor quoted under that table
  // is 6 × 24 × 30 = 4,320 dollars, which means a month of 30 days.
  const volumes = ['um quarto do atual', 'o atual', '4 vezes', '16 vezes'];

  // Much of the prose depends on numbers typed by hand, and these must move together with
  // `medidas`. The 43% overrun comes from comparing custoReal with custoPlanilha, and the latter
  // follows from 0.01665 × 5,000 = 83.25 dollars. The gaps quoted for H, G and C restate the
  // candidates table, whose rows follow the key order of `candidatos`. The cache threshold is also
  // derived: h = 0.25 ÷ 1.15 = 21.7% needs λT of about 0.245, which over 300 s is roughly 3
  // requests per hour, the figure repeated in the question table near the end.
  return html`
    <h2>O que é</h2>
    <p>Um classificador de tickets tem dois segundos para responder, milhares de vezes por dia. Um agente que revisa contratos pode trabalhar a noite inteira, mas não pode deixar passar uma cláusula. O modelo certo para um é o errado para o outro. Escolher um modelo é achar <strong>o mais barato e rápido que alcança a qualidade de que a sua tarefa precisa</strong>.</p>
    <p>São três eixos, medidos no seu <em>golden set</em>: o conjunto de casos com resposta conferida que você montou na lição de <a href="#/ia-generativa/avaliacao-llm/teoria">avaliação de LLMs</a>.</p>
    <ul>
      <li><strong>Qualidade:</strong> a taxa de acerto ou a nota de um juiz.</li>
      <li><strong>Custo:</strong> o provedor cobra por milhão de tokens, com um preço para a entrada e outro para a saída, que costuma ser quatro a cinco vezes maior, às vezes mais. Os tokens de raciocínio, que o modelo gera antes de responder, são cobrados como saída.</li>
      <li><strong>Latência:</strong> a espera até o primeiro token, o <strong>TTFT</strong> (<em>time to first token</em>), mais o tempo de gerar o resto.</li>
    </ul>
    <p>Antes de qualquer conta, as restrições cortam candidatos. O documento cabe na janela de contexto? A LGPD e os contratos com os clientes deixam os dados irem até onde o modelo roda? A tarefa exige imagens, ferramentas ou saída estruturada?</p>
    <p class="destaque">Preços, nomes e rankings mudam todo mês. Os números desta lição são ilustrativos. Antes de decidir, abra a página de preços do provedor e meça o seu caso.</p>

    <h2>Intuição</h2>
    ${CUSTO_E_LATENCIA}
    <p>Um classificador lê 800 tokens e escreve 5. O custo é quase todo de entrada, e a espera é quase toda TTFT. Num gerador de relatórios é o contrário: a saída domina as duas contas. Ali, a economia mais fácil é pedir uma resposta mais curta.</p>
    <p>Mas você não compra tokens, compra tarefas resolvidas. Um erro vira atendimento humano, nova tentativa ou cliente perdido. Some esse custo antes de comparar.</p>
    <p>Agora ponha os candidatos num gráfico. C custa mais que B e acerta menos: não há por que escolhê-lo. Um modelo é <strong>dominado</strong> quando outro é pelo menos tão barato e tão bom, e estritamente melhor numa das duas coisas. Os que sobram formam a <strong>fronteira de Pareto</strong>. A regra prática: tire os lentos demais e fique com o mais barato da fronteira que atinge a qualidade mínima.</p>
    ${figuraFronteira()}
    <p>Trocar de modelo não é a única alavanca:</p>
    <ul>
      <li><strong>Roteamento:</strong> um classificador barato manda cada pedido ao modelo adequado.</li>
      <li><strong>Cascata:</strong> o pequeno tenta primeiro, e o grande entra quando um verificador recusa a resposta. Só compensa se o pequeno resolver uma fração maior que c<sub>pequeno</sub> ÷ c<sub>grande</sub>, a razão entre os custos.</li>
      <li><strong>Cache do prompt e lotes:</strong> o provedor dá desconto no começo repetido de um prompt e nos pedidos que podem esperar horas. Os dois voltam na lição de <a href="#/ia-generativa/seguranca-producao/teoria">segurança, custo e deploy</a>.</li>
      <li><strong>Esforço de raciocínio:</strong> raciocinar menos é mais barato e mais rápido. Meça se a qualidade se mantém.</li>
    </ul>
    <p>Falta decidir onde o modelo roda. Com <strong>pesos abertos</strong>, os dados ficam com você, não há preço por token e o <a href="#/ia-generativa/fine-tuning/teoria">fine-tuning</a> é livre. Em troca, você cuida de GPUs, operação, atualizações e segurança. Um <strong>modelo fechado</strong>, por API, costuma ser o mais capaz e dispensa infraestrutura. Mas os dados saem da sua rede, e o fornecedor muda o preço e o modelo quando quer.</p>
    <p>Para um modelo aberto caber numa GPU menor, a <strong>quantização</strong> guarda cada peso em 8 ou 4 bits, em vez de 16. Com 4 bits, 7 bilhões de parâmetros passam de uns 14 GB a uns 3,5 GB. A qualidade perdida tem que ser medida.</p>

    <h2>A escolha, medida</h2>
    <p>O projeto guiado refaz a escolha em oito etapas: log de custos, latências, custo do erro, fronteira com incerteza, roteador, cascata, cache e GPU própria. Os dados de produção são simulados. As taxas saem do que pusemos no simulador e não descrevem nenhum modelo de verdade. O que você leva é o método.</p>

    <h3>A planilha e o log</h3>
    <p>A planilha do orçamento supunha 3.800 tokens de entrada e 350 de saída no modelo médio, a US$ 3 e US$ 15 por milhão: (3.800 × 3 + 350 × 15) ÷ 1.000.000 = US$ 0,01665. Em 5.000 requisições, US$ ${formatar(medidas.custoPlanilha)}. O log dessas requisições somou US$ ${formatar(medidas.custoReal)}, 43% a mais.</p>
    ${tabela(
      ['Parte', 'Fração do custo real'],
      [
        ['Raciocínio, cobrado como saída', pct(partes.raciocinio)],
        ['Saída', pct(partes.saida)],
        ['Entrada fora do cache', pct(partes.entrada)],
        ['Leituras do cache', pct(partes.cache_leitura)],
        ['Escritas no cache', pct(partes.cache_escrita)],
      ],
    )}
    <p>A planilha errou para os dois lados. Ignorou o cache, que barateou o prompt de sistema, e esqueceu o raciocínio. Confira à mão: 60% das requisições raciocinam, com uns 1.700 tokens em média. São 0,6 × 1.700 × 15 ÷ 1.000.000 = US$ 0,0153 por requisição, quase o que se previa para tudo. Faça o orçamento com os tokens de um log real, nunca com o tamanho do prompt.</p>

    <h3>Latência: o SLA é no p95</h3>
    <p>O acordo de nível de serviço (SLA) promete que 95% das respostas terminam em até 6 s. O número que decide é o <strong>p95</strong>, o tempo que só 5% das requisições ultrapassam. O p50 é a mediana, e o p99 só 1% ultrapassa. A figura mostra também o efeito de um <strong>teto de saída</strong>: um limite para os tokens que a resposta pode ter.</p>
    ${figuraPercentis()}
    <p>A mediana se estima à mão. No modelo médio, com TTFT de 0,6 s, saída mediana de 250 tokens e 90 tokens por segundo: 0,6 + 250 ÷ 90 = 3,4 s. Medimos ${formatar(medidas.medianaDoMedio)} s. Para a cauda não há conta curta: meça os percentis no seu tráfego. As primeiras alavancas são o teto de saída e um formato de resposta curto. Use as duas juntas, porque o teto sozinho corta a resposta no meio da frase.</p>

    <h3>Quando o erro custa, o grande sai barato</h3>
    <p>Os três modelos custam US$ 0,004, 0,012 e 0,020 por requisição e acertam 78%, 88% e 92%. O custo total é o da requisição mais (1 − acerto) × custo do erro. Iguale os totais de dois modelos: eles empatam quando o erro custa a diferença de preço dividida pela diferença de acerto.</p>
    <p>Do pequeno para o médio, 0,008 ÷ 0,10 = US$ 0,08. Do médio para o grande, 0,008 ÷ 0,04 = US$ 0,20. Se um erro custa menos de 8 centavos de dólar, vence o pequeno. De 8 a 20, o médio. Acima de 20, o grande. Um atendimento humano custa bem mais que isso.</p>

    <h3>Pareto com incerteza</h3>
    <p>Oito novos candidatos responderam às mesmas 300 perguntas. A fronteira medida é A, B, D, F e H. Seria a mesma com outras perguntas? O bootstrap responde: sorteie 300 delas com reposição, as mesmas para todos os candidatos, e refaça a fronteira. Fizemos isso 200 vezes.</p>
    ${tabela(
      ['Modelo', 'Custo', 'Acerto', 'Na fronteira'],
      Object.entries(medidas.candidatos).map(([nome, [custo, acerto, vezes]]) => [
        nome,
        formatar(custo, 4),
        pct(acerto),
        pct(vezes),
      ]),
    )}
    <p>H custa 75% mais que F e ganha dele por 0,3 ponto: uma pergunta em 300. Isso cabe no acaso, e H só fica na fronteira em cerca de metade das reamostragens. G e C, a 0,7 e 1,7 ponto de quem os domina, às vezes entram. Antes de pagar mais por um candidato, veja com que frequência ele fica na fronteira, e não só o ponto medido. Ficar não basta: A está sempre lá só por ser o mais barato.</p>

    <h3>Roteador ou cascata</h3>
    <p>Agora são 3.000 pedidos de outra tarefa, com dificuldades variadas. O roteador manda ao grande os pedidos cuja dificuldade estimada passa de um limiar. A cascata chama o grande quando o pequeno declara pouca confiança.</p>
    ${tabela(
      ['Estratégia (3.000 pedidos)', 'Acerto', 'Custo médio'],
      [
        estrategia('Só o pequeno', estrategias.pequeno),
        estrategia('Só o grande', estrategias.grande),
        estrategia('Roteador, limiar 0,20', estrategias.roteador),
        estrategia('Cascata, limiar 0,7', estrategias.cascata07),
        estrategia('Cascata, limiar 0,6', estrategias.cascata06),
      ],
    )}
    <p>O roteador decide antes de ver qualquer resposta e paga um modelo só. Mas a estimativa dele tem ruído, e o pequeno erra também alguns pedidos fáceis. Para ficar a um ponto do grande, foi preciso mandar ao grande ${medidas.roteadosAoGrande}% do tráfego.</p>
    <p>A cascata decide depois da resposta do pequeno e, quando recusa, paga os dois. Com limiar 0,7, venceu o roteador no acerto e no custo, por pouco. Repetimos com 20 outras sementes, e a vitória dupla se manteve em 16. Ela depende de a confiança ser informativa, como é no simulador. Num modelo de verdade, confira isso primeiro.</p>
    <p>Mesmo com 0,7, ${pct(aceitasErradas.limiar07)} de todos os pedidos terminaram numa resposta errada e aceita, que nunca chegou ao grande. Com 0,4, foram ${pct(aceitasErradas.limiar04)}. Escolha o limiar pela taxa de respostas aceitas e erradas que o negócio aguenta, e não só pelo acerto médio. Depois confirme em pedidos novos: aqui, escolhemos os limiares nos mesmos pedidos em que os medimos.</p>

    <h3>O cache do prompt depende do tráfego</h3>
    <p>O provedor guarda o começo do prompt, o prefixo, por um tempo de validade (TTL) que se renova a cada uso. Escrever no cache custa 1,25 vez o preço de entrada. Ler custa 0,1. Se ninguém volta a tempo, todo pedido paga a escrita.</p>
    ${figuraCache()}
    <p>Com validade T = 300 s e pedidos chegando ao acaso, à taxa λ, a chance de o anterior ter chegado há menos de T é 1 − e<sup>−λT</sup>. Com 10 por hora, λT = 10 ÷ 3.600 × 300 = 0,833, e a chance é de 56,5%. Num dia simulado, medimos ${pct(medidas.leituras[1])}. Com só uns 240 pedidos no dia, essa diferença cabe no acaso.</p>
    <p>Chame de h a fração de leituras. O cache empata quando h × 0,1 + (1 − h) × 1,25 = 1, ou seja, h = 0,25 ÷ 1,15 = 21,7%. Isso pede uns 3 pedidos por hora. Abaixo disso, desligue o cache ou refaça a conta com uma validade maior, se o provedor oferecer.</p>

    <h3>API ou GPU própria</h3>
    <p>Um nó de GPU, a máquina alugada em que o modelo roda, custa US$ 6 por hora e atende 1.200 pedidos por hora dentro do SLA. A API do modelo médio cobra US$ 0,012 por pedido. Simulamos uma semana com pico às 14 h e metade do tráfego no fim de semana. Com <strong>autoescala</strong>, cada hora liga só os nós de que precisa. Em dólares por mês:</p>
    ${tabela(
      ['Volume', 'API', 'GPU no pico, 24 h', 'GPU com autoescala'],
      medidas.custosMes.map((custos, i) => [volumes[i]!, ...custos.map((custo) => formatar(custo, 0))]),
    )}
    <p>A API cresce na proporção do volume. A GPU tem um piso, os US$ 4.320 de um nó sempre ligado, e sobe em degraus. No volume atual, API e autoescala quase empatam. Com quatro vezes o volume, a autoescala custa cerca de metade. Manter os nós do pico ligados o dia todo perde para a API nos quatro volumes.</p>
    <p>Ficam fora da tabela a equipe que opera os nós, as atualizações do modelo e a qualidade dele no mesmo golden set.</p>

    <h3>Escolha de modelo, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. Os dados têm que ficar na sua rede?', 'Use um modelo aberto, nos seus servidores.'],
        ['2. O orçamento saiu do tamanho do prompt?', 'Refaça com um log real, contando raciocínio e cache.'],
        ['3. O SLA é um percentil?', 'Meça o p95 no seu tráfego. A primeira alavanca é o teto de saída.'],
        [
          '4. O erro custa mais que a diferença de preço ÷ a diferença de acerto?',
          'O modelo melhor é o mais barato por tarefa.',
        ],
        [
          '5. Um candidato ganha por menos de um ponto?',
          'Faça o bootstrap e veja quantas vezes ele fica na fronteira.',
        ],
        [
          '6. Dá para saber a dificuldade antes de responder?',
          'Use um roteador. Se não der, uma cascata, com o limiar escolhido pelas aceitas e erradas.',
        ],
        [
          '7. O mesmo prefixo chega mais de umas 3 vezes por hora?',
          'O cache compensa. Abaixo disso, pode sair mais caro.',
        ],
        ['8. O volume é alto?', 'Compare a API com uma GPU com autoescala, no tráfego de cada hora.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li><strong>No começo do projeto:</strong> faça a primeira versão com o modelo mais capaz. Depois desça de tamanho enquanto o golden set aguentar.</li>
      <li><strong>Quando o custo ou a latência apertam:</strong> compare dois ou três candidatos menores, junto com cache, saída mais curta e cascata.</li>
      <li><strong>Quando sai um modelo novo:</strong> rode o mesmo script. Troque só se ele passar no golden set e custar menos.</li>
      <li><strong>Ao medir latência:</strong> use percentis. A média esconde a cauda, e o SLA costuma ser no p95. Com <em>streaming</em>, o texto chega aos poucos, e o usuário já lê a partir do TTFT.</li>
      <li><strong>Nunca só pelo ranking ou pelo preço por token:</strong> o ranking faz a lista de candidatos, e o golden set decide.</li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós (de comparar com método)</h3>
        <ul>
          <li>A decisão se apoia nos seus próprios números.</li>
          <li>Pode economizar muito sem perder qualidade.</li>
          <li>Trocar de modelo vira rotina.</li>
          <li>A fronteira mostra o preço de cada ponto de qualidade.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Exige um golden set e um script de medição.</li>
          <li>Preços e modelos mudam, e a conta envelhece.</li>
          <li>A latência varia com a hora e com a carga do provedor.</li>
          <li>Cascatas e roteadores são mais peças que podem falhar.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>Um bot de suporte recebe 100.000 requisições por mês, com 2.000 tokens de entrada e 400 de saída. Há três candidatos, com preços por milhão de tokens:</p>
    ${tabela(
      ['', 'B (pequeno)', 'D (médio)', 'F (grande)'],
      [
        ['Entrada', 'US$ 1', 'US$ 3', 'US$ 5'],
        ['Saída', 'US$ 5', 'US$ 15', 'US$ 25'],
        ['TTFT', '0,3 s', '0,5 s', '0,9 s'],
        ['Tokens/s', '150', '90', '60'],
        ['Qualidade', '78%', '88%', '92%'],
      ],
    )}
    ${CUSTO_E_LATENCIA}
    <p><strong>1. Custo.</strong> B custa (2.000 × 1 + 400 × 5) ÷ 1.000.000 = US$ 0,004 por requisição, ou US$ 400 por mês. D custa US$ 0,012, ou US$ 1.200. F custa US$ 0,020, ou US$ 2.000.</p>
    <p><strong>2. Latência.</strong> B leva 0,3 + 400 ÷ 150 = 2,97 s. D leva 0,5 + 400 ÷ 90 = 4,94 s. F leva 0,9 + 400 ÷ 60 = 7,57 s.</p>
    ${figuraEspera()}
    <p><strong>3. Custo por tarefa.</strong> Cada resposta errada vira um atendimento humano de US$ 0,50.</p>
    <div class="formula">custo total = custo da requisição<br>+ (1 − qualidade) × custo do erro</div>
    <ul>
      <li>B: 0,004 + 0,22 × 0,50 = US$ 0,114</li>
      <li>D: 0,012 + 0,12 × 0,50 = US$ 0,072</li>
      <li>F: 0,020 + 0,08 × 0,50 = US$ 0,060</li>
    </ul>
    <p>Por token, B custa um quinto de F. Contando os erros, F é o mais barato: US$ 6.000 por mês, contra US$ 11.400 de B. Se o SLA pedir essa resposta típica em até 5 s, F sai da disputa e D vence. Com 4,94 s, porém, D não teria folga para um SLA no p95.</p>
    <p><strong>4. Cascata.</strong> B responde primeiro. Um verificador de custo desprezível aceita 70% das respostas, e o resto vai para F.</p>
    <div class="formula">custo da cascata =<br>c<sub>B</sub> + (1 − aceite) × c<sub>F</sub><br><br>aceite de equilíbrio = c<sub>B</sub> ÷ c<sub>F</sub></div>
    <p>O custo é 0,004 + 0,30 × 0,020 = US$ 0,010, metade do de F sozinho. O equilíbrio é 0,004 ÷ 0,020 = 0,20: com menos de 20% de aceite, sai mais barato ir direto a F. A conta só vale com um verificador confiável, por isso meça a cascata inteira no golden set antes de publicá-la. No laboratório, experimente outros cortes e outras taxas de aceite.</p>

    <h2>Como usar no código</h2>
    <p>Este script compara candidatos no mesmo golden set. Ele mede o TTFT e o tempo total com streaming e calcula o custo com os tokens que a própria resposta informa. O esqueleto serve para qualquer provedor: só muda a chamada.</p>
    ${codigo(COMPARADOR)}
    <p class="destaque">Rode a comparação mais de uma vez, em horários diferentes. Guarde o resultado com a data, os preços e a versão do golden set. Quando sair um modelo novo, é só refazer a conta.</p>

    <h2>Para ir além</h2>
    <ul>
      <li><strong>Cache do prompt:</strong> a página <em>Prompt caching</em>, nas leituras abaixo, dá os preços de escrita e leitura, as validades e o tamanho mínimo do prefixo. Refaça o equilíbrio com os números do dia.</li>
      <li><strong>Cascatas:</strong> Chen, Zaharia e Zou, em <em>FrugalGPT</em>, encadeiam vários modelos e dão um escore a cada resposta para decidir se ela basta. É a ideia do nosso limiar de confiança.</li>
      <li><strong>Servir um modelo:</strong> Kwon e colegas mostram por que a vazão de um nó depende tanto de como o software gerencia a memória. Meça a capacidade do seu nó com os seus tamanhos de prompt e de saída.</li>
      <li><strong>Um livro:</strong> <em>AI Engineering</em>, de Chip Huyen, trata de seleção de modelos e de otimização da inferência.</li>
    </ul>
  `;
}
