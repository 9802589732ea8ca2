/*
 * Holds the topic's multiple-choice questions as data, each with four alternatives and an
 * explanation for each one. The array is built once, when the module loads, and a few explanations
 * take their figures from medidas so that they agree with the theory page and the guided project.
 * Other numbers are worked out by hand and written into the text, so they stay as they are when
 * the measurements change. Statements go through the html tag, while alternatives and explanations
 * are ordinary strings that may carry inline markup.
 */
import { formatar } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/langgraph';

/**
 * Read while the module loads, because the explanations below are template strings inside an array
 * and not inside a function. A renamed key, such as 'histórico completo' in memoria, would
 * therefore break the import of the whole topic and not just one question. Entries of memoria are
 * pairs: index 0 is the token total used here, index 1 the percentage of right answers. The values
 * in acerto and desperdicio are already percentages, so the text adds the sign without
 * multiplying.
 */
const { acerto, desperdicio, memoria, viagem } = medidas;

/**
 * The field correta is a zero-based index into alternativas, so reordering the alternatives means
 * updating it; the explanation at that index is the one that opens with "Correta." The right
 * position rotates 0, 1, 2, 3 from one question to the next, which keeps it from settling on one
 * letter. Hand-worked answers need a new calculation if their statement changes: with p = 2%, the
 * waste is 0.02 ÷ 0.98 = 2.04%, the distractor of 24% is 12 × 2%, and the 0.87 s one is (0.3 + 0.8
 * + 1.5) ÷ 3.
 */
export const questoes: Questao[] = [
  {
    id: 'lg-q1',
    enunciado: html`<p>O campo <code>messages</code> usa o reducer <code>add_messages</code> e tem as mensagens de id m1 e m2. Um nó devolve uma nova versão de m1 e uma mensagem m3. Como fica a lista?</p>`,
    alternativas: [
      {
        texto: 'A nova m1, a m2 e a m3',
        explicacao:
          'Correta. Um id repetido substitui a mensagem no lugar em que ela está. Um id novo vai para o fim.',
      },
      {
        texto: 'A m1 antiga, a m2, a nova m1 e a m3',
        explicacao:
          'Isso faria um reducer que só junta listas, como o <code>operator.add</code>. O <code>add_messages</code> olha os ids.',
      },
      {
        texto: 'Só a nova m1 e a m3',
        explicacao: 'Seria assim num campo sem reducer, em que o valor novo substitui o antigo inteiro.',
      },
      {
        texto: 'A m1 antiga, a m2 e a m3',
        explicacao:
          'O id repetido não é ignorado. É justamente assim que se corrige uma mensagem já gravada.',
      },
    ],
    correta: 0,
  },
  {
    id: 'lg-q2',
    enunciado: html`<p>Para que serve o checkpointer de um grafo?</p>`,
    alternativas: [
      {
        texto:
          'Para guardar as respostas do modelo e reaproveitá-las quando outro usuário fizer a mesma pergunta',
        explicacao:
          'Isso é um cache. O checkpointer guarda o estado de cada conversa, sem compará-la com as outras.',
      },
      {
        texto: 'Para gravar o estado de cada conversa ao fim de cada passo',
        explicacao:
          'Correta. Daí vêm a memória entre mensagens, a retomada depois de uma pausa ou queda e a viagem no tempo.',
      },
      {
        texto: 'Para conferir se a saída de cada nó respeita os tipos declarados no estado',
        explicacao:
          'Apesar do nome, ele não confere nada. Um checkpoint é um ponto de salvamento, como o de um jogo.',
      },
      {
        texto: 'Para salvar os pesos do modelo enquanto ele aprende com a conversa',
        explicacao:
          'A palavra tem esse sentido no treino de redes. Aqui o modelo não muda: o que se salva é o estado do fluxo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'lg-q3',
    enunciado: html`<p>Um nó chama <code>pagar(pedido)</code> e, na linha seguinte, <code>interrupt(...)</code>. O pagamento não tem chave de idempotência. O supervisor nega, e o grafo é retomado. Quantas vezes o pedido foi pago?</p>`,
    alternativas: [
      {
        texto: 'Nenhuma: a pausa desfaz o que o nó tinha feito',
        explicacao:
          'O motor descarta a atualização do estado, mas não tem como desfazer uma chamada a outro sistema.',
      },
      {
        texto: 'Uma: a retomada continua da linha do <code>interrupt</code>',
        explicacao: 'O checkpoint guarda o estado entre dois passos, e não a linha em que a função parou.',
      },
      {
        texto: 'Duas: antes da pausa e de novo na retomada',
        explicacao:
          'Correta. O nó recomeça do início e paga outra vez antes de ler a resposta. Por isso o nó da pausa só pausa.',
      },
      {
        texto: 'Uma: o nó só recomeça quando o supervisor aprova',
        explicacao:
          'O motor não interpreta a resposta. Com sim ou com não, o nó roda de novo para recebê-la.',
      },
    ],
    correta: 2,
  },
  {
    id: 'lg-q4',
    enunciado: html`<p>Por que um grafo de estado serve melhor a um agente que uma cadeia linear de etapas?</p>`,
    alternativas: [
      {
        texto: 'Porque o modelo vê o desenho do grafo e, com ele, raciocina melhor',
        explicacao: 'O modelo só vê o que o nó lhe envia. O grafo organiza o seu código.',
      },
      {
        texto: 'Porque cada chamada ao modelo passa a gastar menos tokens',
        explicacao:
          'A entrada de cada chamada é a mesma. Cortar ou resumir o histórico continua por sua conta.',
      },
      {
        texto: 'Porque uma cadeia não consegue chamar uma ferramenta',
        explicacao:
          'Consegue, como uma etapa fixa. O que ela não faz bem é voltar ao modelo quantas vezes for preciso.',
      },
      {
        texto: 'Porque o agente repete passos, escolhe caminhos e precisa pausar e retomar',
        explicacao:
          'Correta. As arestas dão os ciclos e os desvios, e o estado gravado entre os passos permite parar e continuar.',
      },
    ],
    correta: 3,
  },
  {
    id: 'lg-q5',
    enunciado: html`<p>Depois do nó do modelo, como o grafo escolhe entre ir às ferramentas e terminar?</p>`,
    alternativas: [
      {
        texto: 'Uma aresta condicional vê se a última mensagem tem <code>tool_calls</code>',
        explicacao:
          'Correta. É uma função sua, que lê o estado e devolve o nome do próximo nó, ou <code>END</code>.',
      },
      {
        texto: 'Há duas arestas fixas, e o motor segue a que foi registrada primeiro',
        explicacao:
          'Arestas fixas não são alternativas: valem todas, sempre. As ferramentas seriam chamadas a cada volta.',
      },
      {
        texto: 'O reducer de <code>messages</code> encerra o grafo quando recebe um texto',
        explicacao: 'O reducer só combina o valor antigo com o novo. Ele não escolhe caminhos.',
      },
      {
        texto: 'Ele volta sempre às ferramentas, até atingir o <code>recursion_limit</code>',
        explicacao:
          'O limite é uma proteção contra ciclos sem fim. Atingi-lo levanta um erro; não é o jeito normal de terminar.',
      },
    ],
    correta: 0,
  },
  {
    id: 'lg-q6',
    enunciado: html`<p>Ana e Bruno conversam com o mesmo grafo, que tem um checkpointer. O assistente responde a Bruno citando o pedido de Ana. O que conserta isso?</p>`,
    alternativas: [
      {
        texto: 'Pedir, no prompt de sistema, que o modelo não misture os clientes',
        explicacao:
          'As mensagens de Ana continuariam na entrada de Bruno. O vazamento acontece antes do modelo.',
      },
      {
        texto: 'Dar a cada conversa o seu próprio <code>thread_id</code>',
        explicacao:
          'Correta. O checkpointer separa os estados por esse identificador. Com o mesmo para todos, há uma conversa só.',
      },
      {
        texto: 'Trocar o <code>InMemorySaver</code> por um checkpointer em Postgres',
        explicacao: 'O estado passaria a sobreviver a um reinício, tão misturado quanto antes.',
      },
      {
        texto: 'Tirar o reducer <code>add_messages</code> do campo das mensagens',
        explicacao:
          'Cada atualização apagaria o histórico, e ninguém teria memória. Os outros campos continuariam compartilhados.',
      },
    ],
    correta: 1,
  },
  {
    id: 'lg-q7',
    enunciado: html`<p>Um agente chama o modelo para consultar o pedido, chama de novo para pedir o reembolso e pausa no nó de aprovação. Há um checkpointer. O supervisor aprova, a ferramenta paga e o agente escreve a resposta final. Quantas chamadas ao modelo houve depois da retomada?</p>`,
    alternativas: [
      {
        texto: 'Nenhuma: a resposta final já estava no checkpoint',
        explicacao:
          'O checkpoint só tem o que já aconteceu. O modelo ainda não viu o resultado do reembolso.',
      },
      {
        texto: 'Duas: o pedido de reembolso é refeito antes da resposta',
        explicacao:
          'O nó que recomeça é o da aprovação, que não chama o modelo. O pedido de reembolso já está no estado.',
      },
      {
        texto: 'Uma: a da resposta final',
        explicacao:
          'Correta. As duas primeiras estão no checkpoint. No exemplo da lição, isso poupa 430 + 610 = 1.040 tokens de entrada.',
      },
      {
        texto: 'Três: o grafo recomeça de <code>START</code>',
        explicacao: 'Só o nó interrompido recomeça. Os passos já concluídos não rodam outra vez.',
      },
    ],
    correta: 2,
  },
  {
    id: 'lg-q8',
    enunciado: html`<p>Em qual destes casos o LangGraph é um exagero?</p>`,
    alternativas: [
      {
        texto: 'Um assistente que espera dias pela aprovação de um gerente',
        explicacao: 'Pausar, guardar o estado e retomar é justamente o que ele traz pronto.',
      },
      {
        texto: 'Uma pesquisa de 40 passos caros, num servidor que às vezes reinicia',
        explicacao: 'Sem checkpoints, cada queda jogaria fora todos os passos já pagos.',
      },
      {
        texto: 'Um redator que revisa o texto em ciclos e lembra de cada conversa',
        explicacao: 'Ciclos com condição de parada e memória por conversa são um bom uso de um grafo.',
      },
      {
        texto: 'Classificar um e-mail com uma chamada e gravar o rótulo',
        explicacao:
          'Correta. Não há ciclo, pausa nem memória. Uma função resolve, e se falhar basta chamá-la de novo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'lg-q9',
    enunciado: html`<p>Três buscas rodam no mesmo super-step e escrevem no campo <code>trechos</code>, que não tem reducer. O que o LangGraph faz?</p>`,
    alternativas: [
      {
        texto: 'Levanta <code>InvalidUpdateError</code>',
        explicacao:
          'Correta. Sem reducer, o campo aceita uma escrita por passo. Declare como juntá-las, com <code>operator.add</code>, por exemplo.',
      },
      {
        texto: 'Fica com a última escrita, sem avisar',
        explicacao: `É o que faz o mini-grafo do projeto, que acerta só ${formatar(acerto.semReducer, 1)}% dos tickets. O LangGraph recusa, para o defeito não passar em silêncio.`,
      },
      {
        texto: 'Junta as três, porque são listas',
        explicacao: 'O tipo do valor não decide nada. Juntar listas é um reducer, e você precisa declará-lo.',
      },
      {
        texto: 'Passa a rodar as buscas uma por vez',
        explicacao:
          'Quem roda junto é decidido pelas arestas. O motor só descobre o conflito depois que os nós devolvem as atualizações.',
      },
    ],
    correta: 0,
  },
  {
    id: 'lg-q10',
    enunciado: html`<p>Um job tem 12 passos. Cada execução de um passo tem 2% de chance de cair, e é paga mesmo assim. Com um checkpoint por passo, quanto se gasta além do ideal, em média?</p>`,
    alternativas: [
      {
        texto: 'Nada, porque o checkpoint recupera tudo',
        explicacao: 'Ele recupera os passos concluídos. O que caiu foi pago e tem que ser refeito.',
      },
      {
        texto: 'Cerca de 2%, porque só o passo que caiu é refeito',
        explicacao: `Correta. O desperdício é p ÷ (1 − p) = 2,04%, com qualquer número de passos. O projeto mediu ${formatar(desperdicio.comCheckpoint, 1)}%.`,
      },
      {
        texto: 'Cerca de 11%, porque se perde meio job a cada queda',
        explicacao: `Isso é sem checkpoint, quando a queda devolve o job ao começo. O projeto mediu ${formatar(desperdicio.semCheckpoint, 1)}%.`,
      },
      {
        texto: 'Cerca de 24%, porque são 12 passos com 2% cada um',
        explicacao:
          '12 × 2% é, mais ou menos, o número de quedas por job. Mas cada queda custa um passo, e não o job inteiro.',
      },
    ],
    correta: 1,
  },
  {
    id: 'lg-q11',
    enunciado: html`<p>Três buscas levam 0,3 s, 0,8 s e 1,5 s e rodam no mesmo super-step. Quanto o nó seguinte espera para começar?</p>`,
    alternativas: [
      {
        texto: '0,3 s, o tempo da mais rápida',
        explicacao: 'As atualizações só entram no estado quando todos os nós do passo terminam.',
      },
      {
        texto: '0,87 s, a média dos três tempos',
        explicacao:
          'Aos 0,87 s, a busca de 1,5 s ainda está rodando. O trabalho dela não se reparte entre as outras.',
      },
      {
        texto: '1,5 s, o tempo da mais lenta',
        explicacao:
          'Correta. O passo termina com o último nó. Acelerar as outras duas buscas não mudaria nada.',
      },
      {
        texto: '2,6 s, a soma dos três tempos',
        explicacao:
          'Seria assim com cada busca num passo próprio. No mesmo super-step, elas rodam ao mesmo tempo.',
      },
    ],
    correta: 2,
  },
  {
    id: 'lg-q12',
    enunciado: html`<p>Um chat envia o histórico completo ao modelo em todo turno. Como cresce o total de tokens de entrada de uma conversa longa?</p>`,
    alternativas: [
      {
        texto: 'Em proporção aos turnos, porque cada um traz só duas mensagens',
        explicacao:
          'Assim cresce a entrada de um turno. O total soma todas essas entradas, cada uma maior que a anterior.',
      },
      {
        texto: 'Quase não cresce, porque o checkpointer já guarda o histórico',
        explicacao: 'O checkpointer fica do seu lado. O modelo recebe o histórico de novo a cada chamada.',
      },
      {
        texto: 'Exponencialmente, porque a entrada dobra a cada turno',
        explicacao: 'A entrada não dobra: ganha uma quantia fixa por turno, 210 tokens no projeto.',
      },
      {
        texto: 'Com o quadrado dos turnos, porque cada um reenvia todos os anteriores',
        explicacao: `Correta. É a soma 1 + 2 + 3 + … No projeto, 10 turnos custam 15.050 tokens, e 30 custam ${formatar(memoria['histórico completo'][0], 0)}.`,
      },
    ],
    correta: 3,
  },
  {
    id: 'lg-q13',
    enunciado: html`<p>Uma execução passou por classificar, consultar, responder e enviar_email. Você corrige o nó responder e retoma do checkpoint gravado logo depois de consultar. O que roda?</p>`,
    alternativas: [
      {
        texto: 'Responder e enviar_email: o cliente recebe outro e-mail',
        explicacao: `Correta. Tudo o que vem depois do checkpoint roda de novo, com os seus efeitos. O que vem antes é poupado: no projeto, ${viagem.doCheckpoint} chamadas em vez de ${viagem.doInicio}.`,
      },
      {
        texto: 'Só responder, que é o único nó cujo código mudou',
        explicacao:
          'O motor não compara versões do código. Ele segue as arestas a partir do checkpoint, até o fim.',
      },
      {
        texto: 'Os quatro nós, porque o estado precisa ser reconstruído',
        explicacao: 'O estado já está no checkpoint. Classificar e consultar não rodam.',
      },
      {
        texto: 'Nenhum nó: o grafo só reapresenta os resultados gravados',
        explicacao:
          'Ler o que foi gravado é o papel de <code>get_state_history</code>. Um <code>invoke</code> a partir de um checkpoint executa os nós seguintes.',
      },
    ],
    correta: 0,
  },
];
