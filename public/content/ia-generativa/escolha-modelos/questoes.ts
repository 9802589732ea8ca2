/*
 * Holds the topic's multiple-choice questions as static data. Each one has an HTML statement, four
 * alternatives with an explanation apiece, and `correta`, the zero-based position of the right
 * one. The wrong alternatives mostly come from a specific slip, and their explanations name it: in
 * esc-q2, charging all 1,200 tokens at the input price gives 0.0024, and at the output price
 * 0.012, while the right sum is 0.002 + 0.002 = 0.004. Changing a number in a statement therefore
 * means recalculating the wrong options as well as the right one.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * Reordering alternatives requires updating `correta`, and the explanation at that index is the
 * one that opens with "Correta." Figures attributed to the project, such as the 64% in esc-q9 or
 * the 1.1% to 17.6% in esc-q12, are typed here and do not follow its measurements. Two answers can
 * be traced by hand. In esc-q10 the large model costs 0.008 more and avoids 0.04 errors per
 * request, so it pays off above 0.20 per error. In esc-q13 the read share is 1 − e^(−1/6), about
 * 15%, below the break-even of 0.25 ÷ 1.15 = 21.7%.
 */
export const questoes: Questao[] = [
  {
    id: 'esc-q1',
    enunciado: html`<p>O que o TTFT de um modelo mede?</p>`,
    alternativas: [
      {
        texto: 'A espera entre enviar o pedido e receber o primeiro token',
        explicacao: 'Correta. É o tempo até o texto começar a aparecer. O da geração vem depois.',
      },
      {
        texto: 'O tempo entre enviar o pedido e receber a resposta inteira',
        explicacao: 'Essa é a latência total: o TTFT mais a geração.',
      },
      {
        texto: 'O número de tokens que o modelo gera por segundo',
        explicacao: 'Essa é a velocidade de geração, que só conta depois do primeiro token.',
      },
      {
        texto: 'O tempo que um prefixo continua guardado no cache',
        explicacao: 'Esse é o TTL, a validade do cache.',
      },
    ],
    correta: 0,
  },
  {
    id: 'esc-q2',
    enunciado: html`<p>Uma requisição tem 1.000 tokens de entrada e 200 de saída. Os preços são US$ 2 e US$ 10 por milhão, nessa ordem. Quanto ela custa?</p>`,
    alternativas: [
      {
        texto: 'US$ 0,0024',
        explicacao: 'Isso cobra os 1.200 tokens pelo preço de entrada. A saída é mais cara.',
      },
      { texto: 'US$ 0,012', explicacao: 'Isso cobra os 1.200 tokens pelo preço de saída.' },
      {
        texto: 'US$ 0,004',
        explicacao: 'Correta. (1.000 × 2 + 200 × 10) ÷ 1.000.000 = 0,004, metade de cada lado.',
      },
      { texto: 'US$ 0,002', explicacao: 'Isso é só a entrada. Os 200 tokens de saída custam outro tanto.' },
    ],
    correta: 2,
  },
  {
    id: 'esc-q3',
    enunciado: html`<p>Um modelo é barato e erra bastante. Outro é caro e erra pouco. Cada erro vira um atendimento humano. Como compará-los?</p>`,
    alternativas: [
      {
        texto: 'Pelo preço por milhão de tokens, que é o que vem na fatura',
        explicacao: 'O atendimento humano não vem na fatura do provedor, mas a empresa o paga.',
      },
      {
        texto: 'Pelo custo da requisição mais o custo esperado dos erros',
        explicacao:
          'Correta. Some (1 − acerto) × custo do erro. O modelo caro pode ser o mais barato por tarefa.',
      },
      {
        texto: 'Pela taxa de acerto, porque o melhor sempre se paga',
        explicacao: 'Só se paga quando o erro custa o bastante para cobrir a diferença de preço.',
      },
      {
        texto: 'Pela posição de cada um num ranking público recente',
        explicacao: 'O ranking mede outras tarefas e não sabe quanto custa o seu erro.',
      },
    ],
    correta: 1,
  },
  {
    id: 'esc-q4',
    enunciado: html`<p>O modelo B custa US$ 0,004 e acerta 78%. O modelo C custa US$ 0,006 e acerta 74%. O que se conclui em custo e qualidade?</p>`,
    alternativas: [
      {
        texto: 'Os dois estão na fronteira, cada um com a sua vantagem',
        explicacao: 'C não tem vantagem em nenhum dos dois eixos.',
      },
      {
        texto: 'O modelo C domina, porque o mais caro é o mais capaz',
        explicacao: 'Preço não garante qualidade: C acertou menos.',
      },
      {
        texto: 'Nada, enquanto não se souber a qualidade mínima',
        explicacao: 'A dominância não depende do mínimo. Sempre que C passa, B passa também.',
      },
      {
        texto: 'O modelo C é dominado e fica fora da fronteira',
        explicacao: 'Correta. B é mais barato e acerta mais.',
      },
    ],
    correta: 3,
  },
  {
    id: 'esc-q5',
    enunciado: html`<p>Numa cascata, o pequeno custa US$ 0,002, o grande custa US$ 0,010 e o verificador é de graça. Acima de que taxa de aceite ela sai mais barata que só o grande?</p>`,
    alternativas: [
      {
        texto: '20%',
        explicacao: 'Correta. O pequeno é pago sempre, e cada aceite poupa o grande: 0,002 ÷ 0,010 = 20%.',
      },
      { texto: '50%', explicacao: 'Com 50%, ela já custa 0,002 + 0,005 = 0,007. O empate vem bem antes.' },
      { texto: '80%', explicacao: 'Essa é a taxa de recusa no empate, e não a de aceite.' },
      { texto: '0%', explicacao: 'Sem nenhum aceite, você paga os dois: 0,012, mais que só o grande.' },
    ],
    correta: 0,
  },
  {
    id: 'esc-q6',
    enunciado: html`<p>O SLA diz que 95% das respostas devem terminar em até 6 s. Que medida mostra se o modelo cumpre?</p>`,
    alternativas: [
      {
        texto: 'A média da latência total',
        explicacao: 'Uma média de 4 s convive com um p95 acima de 8 s, como no modelo médio do projeto.',
      },
      {
        texto: 'O p95 do tempo até o primeiro token',
        explicacao: 'O SLA fala do fim da resposta. Falta a geração, que costuma ser a maior parte.',
      },
      {
        texto: 'O p95 da latência total',
        explicacao: 'Correta. Se ele é de até 6 s, 95% das respostas terminam a tempo.',
      },
      {
        texto: 'A mediana da latência total',
        explicacao: 'A mediana só garante o tempo de metade das respostas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'esc-q7',
    enunciado: html`<p>Os pesos de um modelo de 7 bilhões de parâmetros ocupam uns 14 GB em 16 bits. O que a quantização em 4 bits faz?</p>`,
    alternativas: [
      {
        texto: 'Reduz os pesos a uns 7 GB, com alguma perda de qualidade',
        explicacao: '7 GB seria com 8 bits, um byte por peso.',
      },
      {
        texto: 'Reduz os pesos a uns 3,5 GB, com uma perda de qualidade a medir',
        explicacao:
          'Correta. Cada peso passa a meio byte. O arredondamento pode custar acertos, e o golden set diz quantos.',
      },
      {
        texto: 'Reduz os pesos a uns 3,5 GB e garante as mesmas respostas',
        explicacao: 'Os pesos são arredondados, e as respostas podem mudar.',
      },
      {
        texto: 'Remove três quartos dos parâmetros do modelo',
        explicacao: 'Isso seria poda. A quantização mantém todos, com menos precisão.',
      },
    ],
    correta: 1,
  },
  {
    id: 'esc-q8',
    enunciado: html`<p>Um hospital não pode deixar os prontuários saírem da sua rede. O que pesa a favor de um modelo de pesos abertos?</p>`,
    alternativas: [
      {
        texto: 'Sem preço por token, ele sai mais barato em qualquer volume',
        explicacao: 'A GPU tem custo fixo. Com pouco volume, a API sai mais barata.',
      },
      {
        texto: 'Ele dispensa a avaliação, já que os pesos são públicos',
        explicacao: 'Ter os pesos não diz se ele acerta a tarefa do hospital.',
      },
      {
        texto: 'Quem o publicou cuida da operação e da segurança',
        explicacao: 'Isso passa a ser trabalho de quem serve o modelo.',
      },
      {
        texto: 'Ele pode rodar nos servidores do próprio hospital',
        explicacao:
          'Correta. Os dados ficam na rede. Essa restrição corta candidatos antes da conta de custo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'esc-q9',
    enunciado: html`<p>A planilha previa US$ 83 para um modelo que raciocina, contando o prompt e a resposta visível. Com o mesmo número de requisições, o log somou US$ 119, 43% a mais. Qual é a causa mais provável?</p>`,
    alternativas: [
      {
        texto: 'Os tokens de raciocínio, cobrados como saída',
        explicacao:
          'Correta. Eles não aparecem na resposta, mas são pagos. No projeto, foram cerca de 64% da conta. O cache, que a planilha também ignorou, barateou o resto.',
      },
      {
        texto: 'As leituras do cache, mais caras que a entrada comum',
        explicacao: 'Ler do cache custa uma fração do preço de entrada.',
      },
      {
        texto: 'O tempo de fila, cobrado junto com a geração',
        explicacao: 'A API cobra tokens, e não segundos de espera.',
      },
      {
        texto: 'O streaming, que cobra cada pedaço como um pedido',
        explicacao: 'O streaming muda a entrega, e não o número de tokens.',
      },
    ],
    correta: 0,
  },
  {
    id: 'esc-q10',
    enunciado: html`<p>O modelo médio custa US$ 0,012 e acerta 88%. O grande custa US$ 0,020 e acerta 92%. Acima de que custo por erro o grande sai mais barato?</p>`,
    alternativas: [
      {
        texto: 'US$ 0,008',
        explicacao: 'Essa é a diferença de preço. O grande só evita um erro a cada 25 pedidos.',
      },
      {
        texto: 'US$ 0,10',
        explicacao:
          'Isso divide 0,008 pela taxa de erro do grande. O que conta é a diferença entre as taxas.',
      },
      { texto: 'US$ 0,20', explicacao: 'Correta. 0,008 ÷ 0,04 = 0,20: é o que se paga por erro evitado.' },
      {
        texto: 'US$ 0,50',
        explicacao: 'Isso divide o preço inteiro do grande por 0,04. O médio também custa.',
      },
    ],
    correta: 2,
  },
  {
    id: 'esc-q11',
    enunciado: html`<p>O candidato H acerta 0,3 ponto a mais que F em 300 perguntas e custa 75% mais. No bootstrap, fica na fronteira em cerca de metade das reamostragens. Como ler isso?</p>`,
    alternativas: [
      {
        texto: 'H responde melhor que F a metade das perguntas',
        explicacao: 'A fração é de reamostragens, e não de perguntas. O saldo de H é de uma pergunta.',
      },
      {
        texto: 'A vantagem de H não se separa do acaso neste golden set',
        explicacao: 'Correta. Com outras perguntas, ela pode sumir. Falta evidência para pagar 75% a mais.',
      },
      {
        texto: 'Está provado que H e F têm a mesma qualidade',
        explicacao: 'Não detectar uma diferença não prova que ela é zero.',
      },
      {
        texto: 'Com mais reamostragens, H se firmaria na fronteira',
        explicacao: 'Mais reamostragens só refinam essa fração. Informação nova vem de mais perguntas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'esc-q12',
    enunciado: html`<p>Para economizar, o time baixa de 0,7 para 0,4 o limiar de confiança da cascata. Qual é o principal efeito colateral?</p>`,
    alternativas: [
      {
        texto: 'Mais pedidos passam a pagar os dois modelos',
        explicacao: 'É o contrário: com limiar baixo, menos pedidos chegam ao grande.',
      },
      {
        texto: 'O modelo pequeno passa a gerar respostas piores',
        explicacao: 'As respostas dele são as mesmas. Muda quais são aceitas.',
      },
      {
        texto: 'A latência média sobe por causa do verificador',
        explicacao: 'O verificador já rodava sempre. Com menos chamadas ao grande, a latência cai.',
      },
      {
        texto: 'Mais respostas erradas do pequeno chegam ao usuário',
        explicacao: 'Correta. No projeto, as aceitas e erradas vão de 1,1% a 17,6% dos pedidos.',
      },
    ],
    correta: 3,
  },
  {
    id: 'esc-q13',
    enunciado: html`<p>Um prefixo recebe 2 pedidos por hora, ao acaso. O cache vale por 5 minutos; escrever custa 1,25 vez o preço, e ler, 0,1. O cache compensa?</p>`,
    alternativas: [
      {
        texto: 'Não: só uns 15% dos pedidos são leituras',
        explicacao: 'Correta. 1 − e^(−2 ÷ 3.600 × 300) dá cerca de 15%, abaixo do equilíbrio de 21,7%.',
      },
      {
        texto: 'Sim: só o primeiro pedido do dia paga a escrita',
        explicacao: 'O cache expira depois de 5 minutos sem uso, e o intervalo médio é de 30.',
      },
      {
        texto: 'Sim, desde que o prefixo seja bem comprido',
        explicacao: 'O tamanho multiplica os dois custos. Um prefixo maior só aumenta o prejuízo.',
      },
      {
        texto: 'Tanto faz: sem leitura, paga-se o preço normal',
        explicacao: 'Sem leitura, paga-se a escrita, que custa 25% a mais.',
      },
    ],
    correta: 0,
  },
];
