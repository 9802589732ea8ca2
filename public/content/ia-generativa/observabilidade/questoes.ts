/*
 * Holds the quiz of the topic as data: thirteen questions with four alternatives each, and an
 * explanation for every alternative, right or wrong. There is no logic here; the exported array is
 * read by the topic object. The statements are built with the `html` tag, while the alternatives
 * are ordinary strings that may carry inline tags such as `<code>`. Figures that come from the
 * simulated project, such as 22,2% or 368 errors, are typed in and not read from `medidas`, so a
 * change in the simulation has to be carried over by hand.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` counts from zero and points into `alternativas`. Reordering the alternatives means
 * updating it, and the explanation at that index is the one that opens with "Correta." The wrong
 * options are specific slips with their own arithmetic, so changing a number in a statement
 * affects several explanations. In `obs-q12`, 7.2% ÷ 0.5% = 14.4 is the burn rate and 14.4 ÷ 720 =
 * 2% the answer; the options 14,4% and 0,01% are the same sum stopped halfway. In `obs-q11`,
 * weight 20 is 1 ÷ 0.05.
 */
export const questoes: Questao[] = [
  {
    id: 'obs-q1',
    enunciado: html`
      <p>
        Num trace, o que uma <em>generation</em> tem que um span comum não tem?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo, o prompt, os tokens e o custo da chamada',
        explicacao:
          'Correta. A generation é o span de uma chamada ao modelo. É desses campos que saem o custo por usuário e a comparação entre versões do prompt.',
      },
      {
        texto: 'O instante em que começou e o instante em que terminou',
        explicacao: 'Todo span tem início e fim. É com eles que se desenham as barras.',
      },
      {
        texto: 'O usuário e a conversa a que a requisição pertence',
        explicacao:
          'Isso vale para a requisição inteira: são atributos do trace, e chegam a todas as observações dele.',
      },
      {
        texto: 'A entrada que recebeu e a saída que devolveu',
        explicacao: 'Um span comum também guarda as duas: numa busca, a pergunta e os trechos achados.',
      },
    ],
    correta: 0,
  },
  {
    id: 'obs-q2',
    enunciado: html`
      <p>
        Num agente, o planejamento vai de 0 a 1 s. Duas ferramentas começam juntas em 1 s: uma termina em 2 s,
        a outra em 3 s. A resposta é gerada de 3 s a 5 s. Quanto o usuário esperou?
      </p>
    `,
    alternativas: [
      {
        texto: '6 s, a soma das durações das quatro etapas',
        explicacao: 'A soma conta duas vezes o segundo em que as ferramentas rodaram juntas.',
      },
      {
        texto: '5 s, do primeiro início ao último fim',
        explicacao:
          'Correta. A duração vem das pontas: 5 − 0. A ferramenta rápida fica escondida dentro da lenta.',
      },
      {
        texto: '4,5 s, usando a média das duas ferramentas',
        explicacao:
          'A resposta só começa quando as duas terminam. O que conta é a mais lenta, e não a média.',
      },
      {
        texto: '2 s, a duração da etapa mais demorada',
        explicacao:
          'Isso só valeria se todas rodassem ao mesmo tempo. O planejamento, as ferramentas e a resposta vêm em fila.',
      },
    ],
    correta: 1,
  },
  {
    id: 'obs-q3',
    enunciado: html`
      <p>
        O SLA promete p95 abaixo de 4 s. O painel mostra latência média de 2 s. O SLA está sendo cumprido?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sim: com a média na metade do limite, sobra folga para a cauda',
        explicacao: 'Se 90% das requisições levam 1 s e 10% levam 11 s, a média é 2 s, e o p95 é 11 s.',
      },
      {
        texto: 'Não: em latências, o p95 é sempre mais que o dobro da média',
        explicacao: 'Não há essa regra. Se todas levam cerca de 2 s, o p95 também fica perto de 2 s.',
      },
      {
        texto: 'Não dá para saber: é preciso calcular o p95',
        explicacao:
          'Correta. A mesma média cabe num serviço regular e num de cauda longa. Um SLA de percentil se confere com o percentil.',
      },
      {
        texto: 'Sim, desde que a mediana também fique abaixo de 4 s',
        explicacao: 'A mediana só garante metade das requisições. O SLA fala de 95% delas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'obs-q4',
    enunciado: html`
      <p>
        O código pede à plataforma o prompt <code>suporte</code> com o rótulo <code>production</code>. A
        versão 8, publicada hoje, piorou as respostas. Como voltar à 7?
      </p>
    `,
    alternativas: [
      {
        texto: 'Trocar o número da versão no código e fazer um novo deploy',
        explicacao: 'O código não conhece o número: ele pede pelo rótulo justamente para dispensar o deploy.',
      },
      {
        texto: 'Editar a versão 8 até o texto ficar igual ao da 7',
        explicacao:
          'Editar cria a versão 9. A 8 fica como está, para os traces de hoje continuarem apontando para o texto que usaram.',
      },
      {
        texto: 'Pôr o rótulo <code>staging</code> na versão 8',
        explicacao:
          'Uma versão pode ter vários rótulos. Enquanto <code>production</code> estiver na 8, é ela que o código recebe.',
      },
      {
        texto: 'Mover o rótulo <code>production</code> para a versão 7',
        explicacao:
          'Correta. O rótulo é um ponteiro. A aplicação passa a receber a versão 7 assim que renova a sua cópia do prompt, sem deploy.',
      },
    ],
    correta: 3,
  },
  {
    id: 'obs-q5',
    enunciado: html`
      <p>
        Os clientes digitam CPF e e-mail no chat, e os traces vão para um serviço externo. Qual é o cuidado
        certo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Mascarar os dados na aplicação, antes de exportar, e fixar um prazo de retenção',
        explicacao:
          'Correta. O que é mascarado antes de sair nunca chega ao serviço. Como nenhuma máscara pega tudo, o prazo limita o que escapou.',
      },
      {
        texto: 'Esconder os campos sensíveis na tela do painel, depois de gravados',
        explicacao:
          'Os dados já saíram e continuam armazenados. Esconder na tela não os tira do banco nem das cópias de segurança.',
      },
      {
        texto: 'Gravar só 20% dos traces, com <code>sample_rate</code>',
        explicacao:
          'Os 20% gravados continuam com os dados pessoais. Amostrar reduz o volume, e não protege quem foi sorteado.',
      },
      {
        texto: 'Pedir no prompt que o modelo nunca repita dados pessoais',
        explicacao: 'O trace guarda também a entrada. O CPF está lá, mesmo que a resposta não o repita.',
      },
    ],
    correta: 0,
  },
  {
    id: 'obs-q6',
    enunciado: html`
      <p>
        Um RAG deu ontem uma resposta errada. O log tem a pergunta, a resposta e o status 200. Por que isso
        não basta para achar a causa?
      </p>
    `,
    alternativas: [
      {
        texto: 'Falta o texto da exceção que o modelo levantou ao errar',
        explicacao: 'Não houve exceção. Para a API, uma resposta errada é uma chamada bem-sucedida.',
      },
      {
        texto: 'Faltam os trechos buscados e o prompt montado',
        explicacao:
          'Correta. Sem eles, não se sabe se a busca trouxe o trecho errado, se o código montou mal o prompt ou se o modelo ignorou o que leu.',
      },
      {
        texto: 'Falta a latência, que mostra em qual etapa a resposta se perdeu',
        explicacao:
          'A latência diz onde o tempo foi gasto. Uma resposta errada pode sair tão depressa quanto uma certa.',
      },
      {
        texto: 'Basta, sim: repetir a pergunta reproduz o erro',
        explicacao:
          'A saída varia de uma chamada para outra, e os documentos e o prompt podem ter mudado desde ontem.',
      },
    ],
    correta: 1,
  },
  {
    id: 'obs-q7',
    enunciado: html`
      <p>
        Você juntou 80 traces em que o assistente respondeu mal. Como usá-los para que uma versão futura do
        prompt não repita essas falhas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Colar as 80 perguntas no prompt, cada uma com a resposta certa',
        explicacao:
          'O prompt fica caro e decora esses casos. E você continua sem um teste para a próxima versão.',
      },
      {
        texto: 'Publicar a versão nova e ver se o número de 👎 diminui',
        explicacao:
          'Quem testa, assim, são os clientes. E os cliques são poucos: a falha pode voltar sem ninguém avisar.',
      },
      {
        texto: 'Fazer deles um dataset e rodar nele cada versão nova, antes de publicar',
        explicacao:
          'Correta. É um teste de regressão feito de casos reais. Junte a ele casos que já funcionam, para ver se o conserto não quebra outra coisa.',
      },
      {
        texto: 'Usar as respostas gravadas como gabarito das próximas versões',
        explicacao:
          'As respostas gravadas são as erradas. Do trace se aproveita a entrada; o gabarito, alguém escreve.',
      },
    ],
    correta: 2,
  },
  {
    id: 'obs-q8',
    enunciado: html`
      <p>
        O SDK de observabilidade é construído sobre o OpenTelemetry. O que você ganha com isso?
      </p>
    `,
    alternativas: [
      {
        texto: 'As respostas erradas passam a ser marcadas sozinhas como erro',
        explicacao:
          'O padrão descreve e transporta spans. Julgar a resposta continua com o usuário, uma regra ou um juiz.',
      },
      {
        texto: 'Os dados pessoais já saem mascarados, como o padrão exige',
        explicacao: 'O padrão não sabe o que é um CPF. A máscara é você quem configura.',
      },
      {
        texto: 'O provedor deixa de cobrar os tokens das chamadas rastreadas',
        explicacao: 'O trace só registra o consumo. A chamada custa o mesmo.',
      },
      {
        texto: 'Spans num formato que outras ferramentas entendem',
        explicacao:
          'Correta. Os spans do LLM podem ficar na mesma árvore que os do banco e do HTTP, e ser enviados a outro destino sem reinstrumentar tudo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'obs-q9',
    enunciado: html`
      <p>
        As buscas BM25 e vetorial começam juntas, e o rerank espera as duas. A vetorial termina por último em
        78% dos traces. Você pode tirar 50 ms de uma só. De qual?
      </p>
    `,
    alternativas: [
      {
        texto: 'Da vetorial, que costuma ser a que faz esperar',
        explicacao:
          'Correta. Ela está no caminho crítico em 78% dos traces. O ganho vai até o ponto em que a BM25 passa a ser a última.',
      },
      {
        texto: 'Da BM25, para liberar o rerank mais cedo',
        explicacao:
          'O rerank espera as duas. Em 78% dos traces, a BM25 já terminou antes, e acelerá-la não muda nada.',
      },
      {
        texto: 'Tanto faz: a soma das barras cai 50 ms nos dois casos',
        explicacao: 'A soma cai, mas o usuário não espera a soma. Ele espera a busca mais lenta.',
      },
      {
        texto: 'De nenhuma: etapas em paralelo não afetam a duração',
        explicacao: 'A que termina por último afeta. Só a outra fica escondida.',
      },
    ],
    correta: 0,
  },
  {
    id: 'obs-q10',
    enunciado: html`
      <p>
        A média dos p95 de cada minuto deu 4,2 s. O p95 de todas as requisições do mesmo dia deu 5,8 s. De
        onde vem a maior parte da diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'De umas poucas requisições lentíssimas, que puxam o p95 do dia para cima',
        explicacao:
          'O p95 quase não liga para o tamanho dos extremos. Quem é puxada por eles é a média das latências.',
      },
      {
        texto: 'Dos minutos calmos da madrugada, que pesam tanto quanto os do pico',
        explicacao:
          'Correta. Um minuto com 2 requisições vale o mesmo que um com 60. Ponderar leva a 5,4 s, ainda errado: some os histogramas e tire o percentil no fim.',
      },
      {
        texto: 'Do acaso: com mais dias de dados, os dois números se encontram',
        explicacao: 'A diferença é sistemática. Mais dias repetem a mesma madrugada vazia e o mesmo pico.',
      },
      {
        texto: 'Do arredondamento dos p95 de cada minuto, acumulado ao longo do dia',
        explicacao: 'Numa média, os arredondamentos não se acumulam: ficam nos centésimos, longe de 1,6 s.',
      },
    ],
    correta: 1,
  },
  {
    id: 'obs-q11',
    enunciado: html`
      <p>
        Com amostragem na cabeça, só 28 dos 368 erros foram guardados. Você passa para a cauda: todos os
        erros, todas as requisições lentas e 5% do resto. Agora o painel mostra 5,5% de erros, e a taxa real é
        0,37%. O que falta?
      </p>
    `,
    alternativas: [
      {
        texto: 'Voltar para a cabeça, a única amostragem que permite estimar taxas',
        explicacao:
          'A cauda também permite, porque se conhece a probabilidade de guardar cada trace. E, com pesos, estima essa taxa com muito menos ruído.',
      },
      {
        texto: 'Multiplicar a taxa do painel por 0,05, a fração sorteada',
        explicacao:
          'Daria 0,27%. A conta trata todos os traces como sorteados a 5%, mas os erros e os lentos entraram todos.',
      },
      {
        texto: 'Dar peso 20 a cada trace sorteado e peso 1 aos demais',
        explicacao:
          'Correta. O peso é 1 ÷ a probabilidade de ser guardado. Cada trace comum representa 20, cada erro ou lento só a si mesmo, e a taxa volta a 0,37%.',
      },
      {
        texto: 'Esperar mais tráfego, até a amostra ficar representativa',
        explicacao:
          'A amostra tem erros de sobra por construção. Com mais tráfego, o painel só fica mais firme nos 5,5%.',
      },
    ],
    correta: 2,
  },
  {
    id: 'obs-q12',
    enunciado: html`
      <p>
        O SLO é de 99,5% das requisições sem erro em 30 dias, e o tráfego é constante. Durante uma hora, 7,2%
        das requisições falham. Que parte do orçamento de erro do mês essa hora gastou?
      </p>
    `,
    alternativas: [
      {
        texto: '7,2%',
        explicacao:
          'Essa é a taxa de erro da hora. Falta compará-la com o 0,5% tolerado e com as 720 horas do mês.',
      },
      {
        texto: '14,4%',
        explicacao:
          '14,4 é o burn rate, 7,2% ÷ 0,5%. É uma velocidade: falta multiplicar pelo tempo, 1 ÷ 720 do mês.',
      },
      {
        texto: '0,01%',
        explicacao:
          '7,2% ÷ 720 é a parte das requisições do mês que falhou. Como o orçamento é 0,5% delas, falta dividir por 0,5%.',
      },
      {
        texto: '2%',
        explicacao: 'Correta. O burn rate é 7,2% ÷ 0,5% = 14,4, e durou 1 ÷ 720 do mês: 14,4 ÷ 720 = 2%.',
      },
    ],
    correta: 3,
  },
  {
    id: 'obs-q13',
    enunciado: html`
      <p>
        Duas versões do prompt são, na verdade, iguais. A equipe olha o teste A/B todo dia, por 14 dias, e
        declara uma vencedora na primeira vez em que |z| passa de 1,96. Com que frequência vai declarar uma?
      </p>
    `,
    alternativas: [
      {
        texto: 'Em cerca de 5% dos testes',
        explicacao:
          'Os 5% valem para uma olhada só, em data marcada. Cada olhada a mais é outra chance de o acaso cruzar o limiar.',
      },
      {
        texto: 'Em cerca de 22% dos testes',
        explicacao:
          'Correta. Na simulação, foram 22,2%. Para olhar 14 vezes e manter os 5%, o limiar teve de subir para 2,65.',
      },
      {
        texto: 'Em cerca de 51% dos testes',
        explicacao:
          '1 − 0,95¹⁴ = 51% valeria para 14 testes independentes. Mas cada dia reaproveita os dados dos anteriores, e os z são parecidos.',
      },
      {
        texto: 'Em cerca de 70% dos testes',
        explicacao:
          '14 × 5% soma as chances como se um teste nunca cruzasse o limiar em dois dias. Quem cruza num dia costuma cruzar no seguinte.',
      },
    ],
    correta: 1,
  },
];
