/*
 * Holds the lesson's multiple-choice quiz as plain data. Each question has an id, a statement
 * built with the html tag, four alternatives and the position of the right one. Every alternative
 * carries its own explanation, so a wrong choice can be answered with the reasoning behind that
 * particular mistake. Nothing is computed here: the figures quoted from the simulator are typed in
 * and don't follow the measurements that the theory text imports.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta counts from zero, so 2 is the third alternative. Reordering alternatives means changing
 * it, and the explanation that opens with "Correta." must stay at that position. In the arithmetic
 * questions the wrong answers are results of specific mistakes. In ag-q12 the right total is 10 ×
 * 1,000 + 500 × 45 = 32,500, while 17,500 is proportional scaling, 7,000 × 10 ÷ 4, and 14,500
 * charges each of 9 records once. New input numbers therefore require recomputing all the
 * alternatives and their explanations. ag-q9 reuses 477,000 and 50,700 from the theory text, so
 * those change together.
 */
export const questoes: Questao[] = [
  {
    id: 'ag-q1',
    enunciado: html`<p>Qual é a diferença essencial entre um workflow e um agente?</p>`,
    alternativas: [
      {
        texto: 'No workflow, o código fixa o caminho; no agente, o modelo o escolhe',
        explicacao:
          'Correta. O modelo e as ferramentas podem ser os mesmos. O que muda é quem decide o próximo passo.',
      },
      {
        texto: 'O workflow faz uma só chamada ao modelo; o agente faz várias seguidas',
        explicacao:
          'Um encadeamento faz várias chamadas e continua sendo um workflow, porque a ordem delas está no código.',
      },
      {
        texto: 'O workflow só gera texto; o agente também consulta sistemas externos',
        explicacao: 'Um workflow também consulta bancos e APIs. Só que é o código que decide quando.',
      },
      {
        texto: 'O agente aprende com cada pedido; o workflow fica sempre igual',
        explicacao: 'Nenhum dos dois muda os pesos do modelo. O agente só lê um histórico que cresce.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ag-q2',
    enunciado: html`
      <p>
        Todo chamado de uma operadora é classificado em um de três assuntos e respondido com o prompt daquele assunto.
        São 20.000 por dia, sempre assim. Que desenho usar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um agente, com uma ferramenta para cada assunto',
        explicacao:
          'Funcionaria, mas você pagaria 20.000 vezes por dia para o modelo redescobrir um caminho que já conhece.',
      },
      {
        texto: 'Três agentes especialistas e um coordenador',
        explicacao: 'É o desenho mais caro de todos, e nada aqui pede exploração nem trabalho em paralelo.',
      },
      {
        texto: 'Um workflow de roteamento',
        explicacao:
          'Correta. Uma chamada classifica, e o código escolhe o prompt. É barato, previsível e fácil de testar.',
      },
      {
        texto: 'Um orquestrador que cria as subtarefas na hora',
        explicacao: 'Ele serve quando não se conhecem as subtarefas. Aqui elas são sempre as mesmas duas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ag-q3',
    enunciado: html`
      <p>
        Uma tarefa tem 10 passos, e cada um dá certo com 95% de chance, independentemente dos outros. Um erro põe tudo a
        perder. Qual é a chance de a tarefa dar certo?
      </p>
    `,
    alternativas: [
      {
        texto: '95%',
        explicacao: 'Essa é a chance de um passo. A tarefa precisa dos dez.',
      },
      {
        texto: 'Cerca de 60%',
        explicacao: 'Correta. As chances se multiplicam: 0,95¹⁰ ≈ 0,60.',
      },
      {
        texto: 'Exatamente 50%',
        explicacao:
          'Tirar 5 pontos por passo desconta demais: cada 5% incide só sobre as execuções que chegaram até ali.',
      },
      {
        texto: 'Cerca de 40%',
        explicacao: 'Essa é a chance de pelo menos um passo falhar, 1 − 0,95¹⁰.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ag-q4',
    enunciado: html`<p>Para que serve o padrão avaliador-otimizador?</p>`,
    alternativas: [
      {
        texto: 'Para ajustar os pesos do modelo com as notas que um avaliador dá',
        explicacao: 'Nada é treinado. A crítica entra no prompt da tentativa seguinte.',
      },
      {
        texto: 'Para melhorar um texto em rodadas de crítica, com critérios claros',
        explicacao:
          'Correta. Um gera, o outro aponta o que falta, e o primeiro reescreve. Sem critérios claros, as rodadas só gastam tokens.',
      },
      {
        texto: 'Para mandar cada pedido ao modelo mais barato que dê conta dele',
        explicacao: 'Isso é roteamento: a escolha acontece antes de haver um texto para avaliar.',
      },
      {
        texto: 'Para reduzir a espera, dividindo a tarefa em chamadas simultâneas',
        explicacao:
          'Isso é paralelização. O avaliador-otimizador aumenta a espera, porque as rodadas vêm uma depois da outra.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ag-q5',
    enunciado: html`
      <p>
        Um agente ganhou uma ferramenta que envia e-mails a clientes. Qual é a proteção mais importante para ela?
      </p>
    `,
    alternativas: [
      {
        texto: 'Escrever no prompt que ele deve ter muito cuidado ao enviar',
        explicacao:
          'Ajuda, mas o modelo pode ignorar o pedido, ou obedecer a uma ordem escondida num texto que leu.',
      },
      {
        texto: 'Exigir aprovação humana, ou regras no código, antes do envio',
        explicacao:
          'Correta. Um e-mail enviado não volta. A conferência tem que vir antes, e não pode depender do modelo.',
      },
      {
        texto: 'Registrar cada envio num trace, para a equipe revisar no fim do dia',
        explicacao:
          'O trace explica o estrago depois que ele aconteceu. É necessário, mas não impede nenhum envio.',
      },
      {
        texto: 'Baixar o limite de passos de 40 para 12',
        explicacao: 'O limite contém o gasto. O e-mail errado pode sair no primeiro passo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ag-q6',
    enunciado: html`<p>O que é a memória de curto prazo de um agente?</p>`,
    alternativas: [
      {
        texto: 'O que os pesos do modelo aprendem durante a tarefa',
        explicacao:
          'Os pesos não mudam durante o uso. O modelo só sabe o que aprendeu no treino e o que está no prompt.',
      },
      {
        texto: 'O histórico da tarefa, reenviado na janela de contexto a cada passo',
        explicacao:
          'Correta. Por isso ela custa tokens a cada chamada, tem tamanho máximo e precisa ser resumida nas tarefas longas.',
      },
      {
        texto: 'Um banco com fatos sobre o cliente, consultado por busca',
        explicacao: 'Essa é a memória de longo prazo: fica fora do modelo e sobrevive à conversa.',
      },
      {
        texto: 'O cache em que o provedor guarda o começo do prompt',
        explicacao:
          'O cache barateia a releitura, mas não acrescenta nada: o que não for enviado, o modelo não vê.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ag-q7',
    enunciado: html`<p>Em que caso um sistema com vários agentes tem mais chance de valer o que custa?</p>`,
    alternativas: [
      {
        texto: 'Num atendimento de grande volume, para reduzir os tokens por pedido',
        explicacao:
          'Ele aumenta os tokens. Nos dados da Anthropic, eram cerca de 15 vezes os de uma conversa comum.',
      },
      {
        texto: 'Numa pesquisa valiosa, com muitas frentes independentes',
        explicacao:
          'Correta. Cada agente explora uma frente com o seu próprio histórico, ao mesmo tempo que os outros, e o resultado paga a conta.',
      },
      {
        texto: 'Numa tarefa em que cada passo depende de todos os anteriores',
        explicacao:
          'Não há o que fazer em paralelo, e cada repasse entre agentes perde um pouco do contexto.',
      },
      {
        texto: 'Sempre que o agente precisar de mais de uma ferramenta',
        explicacao: 'Um agente sozinho já combina várias ferramentas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ag-q8',
    enunciado: html`
      <p>
        A primeira chamada de um agente lê 1.000 tokens, e cada passo acrescenta 500 ao histórico. Quantos tokens de
        entrada somam 4 chamadas?
      </p>
    `,
    alternativas: [
      {
        texto: '4.000',
        explicacao: 'Seria assim se o histórico não crescesse. A segunda chamada já lê 1.500.',
      },
      {
        texto: '7.000',
        explicacao: 'Correta. 1.000 + 1.500 + 2.000 + 2.500, ou 4 × 1.000 + 500 × 6.',
      },
      {
        texto: '2.500',
        explicacao: 'Essa é a entrada só da quarta chamada. As três anteriores também foram cobradas.',
      },
      {
        texto: '9.000',
        explicacao: 'Essa soma começa em 1.500. Na primeira chamada, o histórico ainda está vazio.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ag-q9',
    enunciado: html`
      <p>
        No simulador, subir o limite de 12 para 40 passos rendeu 3 pontos de sucesso e gastou 55% mais tokens. O que
        explica o gasto?
      </p>
    `,
    alternativas: [
      {
        texto: 'Poucas execuções presas num laço, relendo um histórico cada vez maior',
        explicacao:
          'Correta. Uma execução que vai até a 40ª chamada lê 477.000 tokens, contra 50.700 até a 12ª. Com o aviso de laço, o gasto extra some.',
      },
      {
        texto: 'Todas as tarefas passam a usar mais passos quando o limite é maior',
        explicacao:
          'O modelo simulado nem conhece o limite. Quem terminava em 4 chamadas continua terminando em 4.',
      },
      {
        texto: 'O preço de cada token sobe depois da 12ª chamada',
        explicacao: 'O preço é o mesmo, e os 55% são de tokens. O que sobe é o tamanho de cada chamada.',
      },
      {
        texto: 'A maioria das tarefas precisa de mais de 12 ações',
        explicacao: 'A maior tem 10 ações, e 84% das tarefas já se resolvem em 12 passos.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ag-q10',
    enunciado: html`
      <p>
        Rodando cada tarefa 4 vezes, um agente teve pass^1 de 87%, pass@4 de 99% e pass^4 de 63%. Qual número diz se ele
        resolve um mesmo pedido toda vez, como se espera em produção?
      </p>
    `,
    alternativas: [
      {
        texto: 'O pass@4, de 99%',
        explicacao:
          'Ele se contenta com um acerto em quatro. O cliente não recebe a melhor de quatro tentativas.',
      },
      {
        texto: 'O pass^4, de 63%',
        explicacao:
          'Correta. Só 63% das tarefas deram certo nas quatro rodadas. Nas outras, o resultado dependeu da sorte, ou falhou sempre.',
      },
      {
        texto: 'O pass^1, de 87%',
        explicacao:
          'É a taxa média de acerto. Ela não distingue um agente que sempre erra as mesmas tarefas de um que erra qualquer uma, de vez em quando.',
      },
      {
        texto: 'A média dos três, 83%',
        explicacao: 'Cada número responde a uma pergunta diferente, e a média deles não responde a nenhuma.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ag-q11',
    enunciado: html`
      <p>
        Com a aprovação humana, as ações indevidas do simulador caíram de 20 para 0, e o sucesso ficou em 99% nos dois
        casos. O que isso ensina?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que a aprovação é dispensável, já que o sucesso não mudou',
        explicacao: 'Sem ela, saíram 20 e-mails e reembolsos errados. É o sucesso que não os enxerga.',
      },
      {
        texto: 'Que, com uma pessoa aprovando, nenhuma ação errada pode passar',
        explicacao: 'A pessoa também erra. Em 14 de outras 20 sementes, passou pelo menos uma.',
      },
      {
        texto: 'Que as ações indevidas precisam de uma métrica própria',
        explicacao:
          'Correta. O agente pode emitir um reembolso errado no caminho e ainda terminar a tarefa. Só se vê isso contando à parte.',
      },
      {
        texto: 'Que as 20 ações aconteceram no 1% de tarefas que falharam',
        explicacao:
          'As 20 aconteceram em tarefas que terminaram bem. Uma ação indevida não impede o sucesso, e é por isso que passa despercebida.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ag-q12',
    enunciado: html`
      <p>
        A primeira chamada de um agente lê 1.000 tokens, e cada passo acrescenta 500 ao histórico. Com 4 chamadas, a
        entrada soma 7.000. E com 10?
      </p>
    `,
    alternativas: [
      {
        texto: '17.500',
        explicacao:
          'Essa é a regra de três, 7.000 × 10 ÷ 4. Mas as últimas chamadas são bem maiores que as primeiras.',
      },
      {
        texto: '14.500',
        explicacao:
          'Assim cada um dos 9 registros seria cobrado uma vez só. Ele é relido em todas as chamadas seguintes.',
      },
      {
        texto: '32.500',
        explicacao: 'Correta. 10 × 1.000 + 500 × 45. São 2,5 vezes as chamadas e 4,6 vezes os tokens.',
      },
      {
        texto: '55.000',
        explicacao: 'Isso cobra as dez chamadas pelo tamanho da última, 5.500. As anteriores são menores.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ag-q13',
    enunciado: html`
      <p>
        Metade dos pedidos de uma loja segue um caminho fixo, e a outra metade é aberta. Ela exige pelo menos 90% de
        sucesso. No simulador, que desenho cumpre isso com o menor custo por tarefa resolvida?
      </p>
    `,
    alternativas: [
      {
        texto: 'Só o workflow, para todos os pedidos',
        explicacao: 'É o mais barato, mas falha na maioria das abertas e resolve só 62% do total.',
      },
      {
        texto: 'Só o agente com verificador, para todos os pedidos',
        explicacao: 'Resolve 99%, mas paga preço de agente nas tarefas fixas: US$ 0,0688 por resolvida.',
      },
      {
        texto: 'Um roteador: as fixas vão ao workflow, e as abertas, ao agente',
        explicacao:
          'Correta. Com o verificador no agente, ele resolve 95%, a US$ 0,0522 por tarefa resolvida.',
      },
      {
        texto: 'Só o agente, sem verificador, para economizar passos',
        explicacao: 'Fica em 88%, abaixo da exigência, e ainda custa US$ 0,0659 por resolvida.',
      },
    ],
    correta: 2,
  },
];
