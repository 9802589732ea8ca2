/*
 * Holds the multiple-choice quiz of the topic as plain data, with an explanation attached to every
 * alternative, so a wrong pick also teaches something. The early questions test general prompt
 * habits, and the later ones quote results of the simulated project. Those results are typed into
 * the text here, whereas the lesson reads many of the same figures from the project's
 * measurements. Nothing links the two, so a change in the simulation has to be carried into these
 * texts by hand.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The answer in correta is a zero-based position in alternativas: in pr-q4 the value 3 picks the
 * fourth text, the refund calculation. Moving an alternative means changing that number too, and
 * the explanation that opens with "Correta." must stay at that position. Figures need the same
 * care. In pr-q9 one item of 60 is 1/60, or 1.7 points. In pr-q12, over 300 items, 45% is 135
 * answers and 28% is 84 real cases, so at least 51 answers fell on other categories. In pr-q13,
 * 63.7% against 60.7% is a net gain of 9 items.
 */
export const questoes: Questao[] = [
  {
    id: 'pr-q1',
    enunciado: html`<p>Um assistente deve sempre responder em português e nunca prometer reembolso. Onde ficam essas regras?</p>`,
    alternativas: [
      {
        texto: 'Na mensagem de sistema',
        explicacao:
          'Correta. É o lugar do que vale para todas as chamadas, e o modelo é treinado para dar prioridade a ele.',
      },
      {
        texto: 'No fim do texto de cada cliente',
        explicacao:
          'Misturadas ao texto do cliente, as regras têm o mesmo peso de qualquer coisa que ele escreva.',
      },
      {
        texto: 'Num dos documentos consultados',
        explicacao: 'Documentos são dados. O modelo não deveria obedecer ao que está escrito neles.',
      },
      {
        texto: 'Só na primeira chamada do dia',
        explicacao: 'O modelo não se lembra de outras chamadas. As regras têm que ir em todas.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pr-q2',
    enunciado: html`<p>Para que servem as tags &lt;documentos&gt; e &lt;pergunta&gt; num prompt?</p>`,
    alternativas: [
      {
        texto: 'Para impedir que um texto malicioso mude o comportamento do modelo',
        explicacao:
          'Elas reduzem a confusão, mas o modelo ainda pode obedecer a uma ordem escrita dentro delas.',
      },
      {
        texto: 'Para que o conteúdo delas não seja cobrado',
        explicacao: 'Tudo o que vai no prompt conta como token, inclusive as tags.',
      },
      {
        texto: 'Para separar os dados das instruções e dar nome a cada parte',
        explicacao:
          'Correta. O modelo vê onde cada parte começa e termina, e você pode escrever "Use só o que está em &lt;documentos&gt;".',
      },
      {
        texto: 'Para cumprir o formato XML que a API exige',
        explicacao: 'A API aceita qualquer texto. Os nomes das tags são escolha sua.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pr-q3',
    enunciado: html`<p>Um classificador de sentimento tem três categorias, e os quatro exemplos do prompt são positivos. Qual é o efeito mais provável?</p>`,
    alternativas: [
      {
        texto: 'Nenhum, porque os exemplos só ensinam o formato',
        explicacao: 'O modelo imita também os rótulos que vê nos exemplos.',
      },
      {
        texto: 'O modelo responde "positivo" mais do que deveria',
        explicacao:
          'Correta. Os exemplos ensinam o formato e também sugerem a frequência dos rótulos. Cubra as três categorias.',
      },
      {
        texto: 'O modelo evita "positivo", para equilibrar as respostas',
        explicacao: 'Ele tende a continuar o padrão, e não a compensá-lo.',
      },
      {
        texto: 'Os pesos mudam, e o viés passa para outros prompts',
        explicacao: 'Few-shot não treina nada. O efeito acaba com a chamada.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pr-q4',
    enunciado: html`<p>Qual destas tarefas mais ganha com um pedido de raciocínio passo a passo?</p>`,
    alternativas: [
      {
        texto: 'Identificar o idioma de milhões de mensagens curtas de clientes',
        explicacao: 'A decisão é direta. O rascunho multiplicaria o custo, quase sem ganho.',
      },
      {
        texto: 'Copiar o número do pedido que aparece num e-mail',
        explicacao: 'É uma extração de uma etapa só.',
      },
      {
        texto: 'Dizer o preço de hoje de um produto que não está no prompt',
        explicacao: 'Raciocinar não traz um dado que falta. É preciso buscá-lo e pô-lo no prompt.',
      },
      {
        texto: 'Calcular um reembolso com franquia, teto e exceções',
        explicacao:
          'Correta. Cada etapa depende da anterior, e o rascunho deixa os resultados parciais à vista do modelo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pr-q5',
    enunciado: html`<p>A nova versão de um prompt tem média maior no golden set, e o ganho passou no teste pareado. O que ainda falta olhar antes de publicar?</p>`,
    alternativas: [
      {
        texto: 'Se o próprio modelo diz que prefere o prompt novo',
        explicacao: 'A opinião do modelo sobre um prompt não mede os acertos dele.',
      },
      {
        texto: 'Se a média sobe mais ao tirar os casos difíceis do golden set',
        explicacao: 'Subiria, mas os casos difíceis continuariam chegando em produção.',
      },
      {
        texto: 'Os casos que a versão antiga acertava e a nova erra',
        explicacao:
          'Correta. A média pode subir enquanto um caso importante quebra. É o que o teste de regressão procura.',
      },
      {
        texto: 'Nada: com média maior, nenhum caso pode ter piorado',
        explicacao: 'Consertar dez casos e quebrar dois também aumenta a média.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pr-q6',
    enunciado: html`<p>Um único prompt extrai os dados de um e-mail, classifica o pedido e redige a resposta. Ele falha cada hora numa parte. Que padrão ajuda mais?</p>`,
    alternativas: [
      {
        texto: 'Encadear três prompts, cada um com a sua tarefa e o seu teste',
        explicacao: 'Correta. Cada etapa fica mais simples, e você descobre qual delas falhou.',
      },
      {
        texto: 'Repetir as instruções em maiúsculas',
        explicacao: 'A ênfase não simplifica a tarefa nem mostra onde está a falha.',
      },
      {
        texto: 'Aumentar a temperatura da chamada',
        explicacao: 'As respostas variariam ainda mais.',
      },
      {
        texto: 'Passar tudo para a mensagem de sistema',
        explicacao: 'O prompt continuaria fazendo três coisas, agora com dados e regras misturados.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pr-q7',
    enunciado: html`<p>As respostas de um assistente estão longas demais. Qual instrução controla melhor o tamanho?</p>`,
    alternativas: [
      {
        texto: '"Não seja prolixo."',
        explicacao: 'Diz só o que evitar, e deixa o modelo decidir o que é prolixo.',
      },
      {
        texto: '"Seja breve, mas explique tudo."',
        explicacao: 'São dois pedidos em conflito, e nenhum tem medida.',
      },
      {
        texto: '"IMPORTANTE: escreva pouco!"',
        explicacao: 'A ênfase não diz quanto é pouco.',
      },
      {
        texto: '"Responda em até 3 frases."',
        explicacao: 'Correta. Diz o que fazer e dá um limite que o código consegue conferir.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pr-q8',
    enunciado: html`<p>Toda chamada leva as mesmas regras, o mesmo manual longo e uma pergunta diferente. Que ordem aproveita o cache do prompt?</p>`,
    alternativas: [
      {
        texto: 'Pergunta, regras e, por último, o manual',
        explicacao: 'O prompt já muda no começo, e nada do que vem depois é reaproveitado.',
      },
      {
        texto: 'Regras, manual e, por último, a pergunta',
        explicacao: 'Correta. O cache reaproveita o começo idêntico. O que muda deve ficar no fim.',
      },
      {
        texto: 'Hora da chamada, regras, manual e pergunta',
        explicacao: 'A hora muda a cada chamada e estraga o cache de tudo o que vem depois.',
      },
      {
        texto: 'Qualquer uma: o cache acha o que se repete',
        explicacao: 'O cache vale para o começo do prompt, até a primeira diferença.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pr-q9',
    enunciado: html`<p>Num golden set de 60 itens, a nova versão ganha cerca de 2 pontos da antiga. O que isso mostra?</p>`,
    alternativas: [
      {
        texto: 'Que a nova é melhor, pois os itens são os mesmos',
        explicacao: 'Usar os mesmos itens ajuda, mas um saldo de um item não passa no McNemar.',
      },
      {
        texto: 'Que as duas são igualmente boas',
        explicacao: 'Não detectar uma diferença não prova que ela não existe. Faltam dados.',
      },
      {
        texto: 'Quase nada: o saldo é de um item',
        explicacao:
          'Correta. Um item em 60 vale 1,7 ponto, e o acaso faz isso. Use centenas de itens e um teste pareado.',
      },
      {
        texto: 'Que a produção vai ganhar 2 pontos',
        explicacao: 'A incerteza é muito maior que o ganho. A nova pode até ser pior.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pr-q10',
    enunciado: html`<p>No projeto, cinco execuções da v4 no mesmo golden set deram de 79,7% a 85,7%, e 46% dos itens mudaram de resposta. Por quê?</p>`,
    alternativas: [
      {
        texto: 'A resposta é sorteada a cada chamada',
        explicacao:
          'Correta. O simulador imita a amostragem de um modelo real. Por isso uma versão se mede em mais de uma execução.',
      },
      {
        texto: 'O modelo aprende com as execuções anteriores',
        explicacao: 'Uma chamada não altera o modelo nem deixa lembrança para a seguinte.',
      },
      {
        texto: 'Cada execução usa outras reclamações',
        explicacao: 'Os 300 itens são os mesmos. A troca de itens seria outra fonte de variação.',
      },
      {
        texto: 'Alguns rótulos do golden set estão errados',
        explicacao: 'Um rótulo errado afeta a acurácia, mas não faz a resposta mudar.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pr-q11',
    enunciado: html`<p>Com cerca de 85% de acerto por chamada, a conta promete 97% para a maioria de 5. No projeto simulado, ela deu 91%. O que explica a distância?</p>`,
    alternativas: [
      {
        texto: 'A fórmula só vale para um número par de chamadas',
        explicacao: 'Ela vale para 5. O número ímpar evita o empate entre acertos e erros.',
      },
      {
        texto: 'Cada chamada vê a resposta da anterior e a copia',
        explicacao: 'As chamadas são separadas. O que elas têm em comum é o item.',
      },
      {
        texto: 'Foi azar: com mais itens, a votação chegaria a 97%',
        explicacao: 'Mais itens trariam a mesma proporção de casos difíceis, e a distância continuaria.',
      },
      {
        texto: 'Os erros se concentram nos mesmos itens difíceis, onde várias chamadas erram juntas',
        explicacao:
          'Correta. A conta supõe a mesma chance em todo item. Onde ela fica perto de 50%, votar quase não ajuda.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pr-q12',
    enunciado: html`<p>A v5 do projeto simulado tem quatro exemplos, todos de cobrança. Essa categoria é 28% do golden set. O que aconteceu?</p>`,
    alternativas: [
      {
        texto: 'Ela melhorou em cobrança e manteve o acerto nas outras três categorias do golden set',
        explicacao: 'As respostas a mais de cobrança saem de itens das outras categorias, que viram erros.',
      },
      {
        texto: 'Ela respondeu cobrança em 45% dos itens e piorou nas outras categorias',
        explicacao:
          'Correta. O acerto nas outras três ficou entre 55% e 66%. A contagem das respostas revela o viés que a acurácia não explica.',
      },
      {
        texto: 'Ela empatou com a v4, que também tem quatro exemplos',
        explicacao: 'O custo é igual, mas a v4 fez 84,3%, e a v5, 66,3%.',
      },
      {
        texto: 'Ela respondeu cobrança em todos os itens',
        explicacao: 'O viés puxa as respostas, mas o texto da reclamação continua pesando.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pr-q13',
    enunciado: html`<p>O código espera "cobranca", e às vezes recebe "Categoria: Cobranca." ou "Não tenho certeza". Qual é o melhor conserto?</p>`,
    alternativas: [
      {
        texto: 'Só normalizar no código, sem mexer no prompt',
        explicacao: 'Isso salva "Categoria: Cobranca.", mas não a resposta que não cita categoria nenhuma.',
      },
      {
        texto: 'Só pedir o formato e confiar na resposta',
        explicacao: 'Um modelo real desobedece de vez em quando, e o erro seguiria adiante sem aviso.',
      },
      {
        texto: 'Pedir o formato no prompt e também validar a resposta no código',
        explicacao:
          'Correta. O pedido evita a maior parte dos desvios, e o código pega o resto. No projeto simulado, normalizar deu 60,7%, e pedir o formato, 63,7%.',
      },
      {
        texto: 'Tirar da avaliação as respostas fora do formato',
        explicacao: 'A acurácia subiria no papel, e esses clientes continuariam sem classificação.',
      },
    ],
    correta: 2,
  },
];
