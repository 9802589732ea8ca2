/*
 * Supplies the lesson's multiple-choice quiz as static data, with no logic beyond the tagged
 * templates that hold the question statements. Each question carries its own answer key and an
 * explanation for every alternative, so a reader can be told why a wrong choice is wrong as well
 * as which one is right. The early questions cover concepts and choice of tool, and the later ones
 * lean on results from the guided project. Those results are typed in as text, whereas the theory
 * page reads its measurements from the project module.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based index into `alternativas`, so reordering or inserting options means
 * updating it; the matching explanation is the one that opens with "Correta.". In lc-q7, ⌈1,000 ÷
 * 10⌉ = 100 waves of 2 s give 200 s, the third option, hence index 2. In lc-q9, 300 per minute is
 * 5 per second, and 5 × 2 s gives 10 in flight, index 0. Figures such as 56,1%, 65,3% or 3.571 are
 * literals: if the project's simulation changes, they must be edited here by hand. The index
 * advances 0, 1, 2, 3 and repeats, which keeps the right answer from settling in one position.
 */
export const questoes: Questao[] = [
  {
    id: 'lc-q1',
    enunciado: html`<p>O que faz a linha <code>cadeia = prompt | modelo | parser</code>?</p>`,
    alternativas: [
      {
        texto: 'Monta um Runnable em que a saída de cada etapa entra na seguinte',
        explicacao:
          'Correta. A linha só monta a cadeia. O modelo é chamado depois, no <code>invoke</code>, no <code>batch</code> ou no <code>stream</code>.',
      },
      {
        texto: 'Chama o modelo na hora e guarda em <code>cadeia</code> a resposta já lida',
        explicacao:
          'Ainda não há pergunta para enviar. O operador devolve um objeto que sabe rodar, e não um resultado.',
      },
      {
        texto: 'Roda as três etapas ao mesmo tempo, todas com a mesma entrada',
        explicacao:
          'Isso é o que faz um dicionário de Runnables. Na sequência, cada etapa depende da anterior.',
      },
      {
        texto: 'Tenta a primeira etapa e só passa à seguinte se ela falhar',
        explicacao:
          'O símbolo lembra um “ou”, mas a classe lhe dá outro sentido. Passar adiante na falha é <code>with_fallbacks</code>.',
      },
    ],
    correta: 0,
  },
  {
    id: 'lc-q2',
    enunciado: html`
      <p>
        Um tutorial começa com <code>from langchain.agents import AgentExecutor</code>, e a linha dá erro na sua
        instalação da versão 1. O que isso revela?
      </p>
    `,
    alternativas: [
      {
        texto: 'Falta instalar o pacote de integração do provedor que o tutorial usa',
        explicacao:
          'Esse pacote traz o modelo de chat. Com ou sem ele, o nome não existe mais em <code>langchain.agents</code>.',
      },
      {
        texto: 'O tutorial é antigo: hoje o agente vem de <code>create_agent</code>',
        explicacao:
          'Correta. <code>AgentExecutor</code>, <code>LLMChain</code> e <code>RetrievalQA</code> foram para o <code>langchain-classic</code>. O resto do tutorial também deve estar desatualizado.',
      },
      {
        texto: 'A chave da API não foi configurada antes da importação',
        explicacao:
          'Importar uma classe não fala com o provedor. A chave só faz falta ao criar ou chamar o modelo.',
      },
      {
        texto: 'A versão 1 deixou de ter agentes e ficou só com as cadeias',
        explicacao:
          'É quase o contrário: o agente é a peça central da versão 1, com outro nome e construído sobre o LangGraph.',
      },
    ],
    correta: 1,
  },
  {
    id: 'lc-q3',
    enunciado: html`
      <p>
        Seu código precisa receber do modelo um objeto com <code>texto</code> (um <code>str</code>) e
        <code>fontes</code> (uma lista de inteiros). Qual é o caminho mais seguro?
      </p>
    `,
    alternativas: [
      {
        texto: 'Descrever os campos no prompt e terminar com <code>StrOutputParser</code>',
        explicacao:
          'Sai um texto, sem garantia de formato. Separar os campos e conferir os tipos continua por sua conta.',
      },
      {
        texto: 'Pedir JSON no prompt e terminar com <code>JsonOutputParser</code>, que confere os tipos',
        explicacao:
          'Ele lê o JSON, mas não valida campos nem tipos. Chega a completar um JSON cortado sem avisar.',
      },
      {
        texto: 'Passar uma classe do Pydantic a <code>with_structured_output</code>',
        explicacao:
          'Correta. O esquema da classe vai ao provedor, e a resposta volta como um objeto validado.',
      },
      {
        texto: 'Pôr a temperatura em 0 e ler a resposta com <code>json.loads</code>',
        explicacao:
          'A temperatura 0 diminui a variação, mas não impõe formato. O modelo pode errar sempre do mesmo jeito.',
      },
    ],
    correta: 2,
  },
  {
    id: 'lc-q4',
    enunciado: html`
      <p>
        Um serviço faz uma única chamada por pedido, sempre ao mesmo provedor, e cada milissegundo conta. Não há busca
        nem ferramentas. Por onde começar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Por uma cadeia LCEL, que faz o modelo responder mais depressa',
        explicacao:
          'O modelo leva o mesmo tempo. A cadeia só acrescenta camadas em volta da mesma requisição.',
      },
      {
        texto: 'Por um agente de <code>create_agent</code>, para já ter o middleware',
        explicacao:
          'Sem ferramentas, não há o que o agente decida. Seria um laço em volta de uma chamada só.',
      },
      {
        texto: 'Pelo LlamaIndex, que tem o motor de consulta pronto',
        explicacao: 'O motor de consulta responde sobre documentos indexados, e aqui não há nenhum.',
      },
      {
        texto: 'Pelo SDK do provedor e algumas funções suas',
        explicacao:
          'Correta. Nada do que o framework oferece seria usado, e você vê exatamente o que vai e o que volta.',
      },
    ],
    correta: 3,
  },
  {
    id: 'lc-q5',
    enunciado: html`
      <p>
        Numa cadeia de RAG, para que serve o começo <code>{'contexto': retriever | formatar, 'pergunta':
        RunnablePassthrough()}</code>?
      </p>
    `,
    alternativas: [
      {
        texto: 'Dá a mesma entrada aos dois ramos e junta as saídas num dicionário para o prompt',
        explicacao:
          'Correta. Um ramo busca os trechos e o outro repete a pergunta. Sem o segundo, ela não chegaria ao prompt.',
      },
      {
        texto: 'Escolhe um dos dois ramos, conforme a pergunta precise ou não de busca',
        explicacao: 'Não há escolha: todos os ramos rodam, sempre.',
      },
      {
        texto: 'Roda o primeiro ramo e passa o resultado dele ao segundo',
        explicacao:
          'Isso seria uma sequência, escrita com <code>|</code>. No dicionário, um ramo não vê a saída do outro.',
      },
      {
        texto: 'Guarda o contexto em cache, com a pergunta como chave',
        explicacao: 'O dicionário não guarda nada. A cada <code>invoke</code>, a busca roda de novo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'lc-q6',
    enunciado: html`<p>Em qual destes projetos o LlamaIndex tende a poupar mais trabalho?</p>`,
    alternativas: [
      {
        texto: 'Classificar frases curtas, com uma chamada ao modelo para cada uma',
        explicacao: 'Não há documentos para ler nem índice para montar. O SDK do provedor basta.',
      },
      {
        texto: 'Responder sobre milhares de PDFs, planilhas e páginas de wiki',
        explicacao:
          'Correta. O forte dele são os dados: ler muitas fontes, cortar em nós, indexar e consultar.',
      },
      {
        texto: 'Ajustar os pesos de um modelo aberto com os exemplos da empresa',
        explicacao:
          'Isso é fine-tuning, e pede uma biblioteca de treino. Indexar documentos não muda os pesos.',
      },
      {
        texto: 'Comparar o mesmo prompt em três provedores, sem nenhum documento',
        explicacao:
          'Dá para fazer, mas só usaria a interface comum de modelos. O que distingue o LlamaIndex ficaria de fora.',
      },
    ],
    correta: 1,
  },
  {
    id: 'lc-q7',
    enunciado: html`
      <p>
        Um <code>batch</code> tem 1.000 chamadas de 2 s cada e <code>max_concurrency</code> 10. O provedor não recusa
        nenhuma. Quanto ele leva, mais ou menos?
      </p>
    `,
    alternativas: [
      {
        texto: '2 s',
        explicacao: 'Seria o tempo se as 1.000 saíssem juntas. Só 10 ficam em andamento de cada vez.',
      },
      {
        texto: '100 s',
        explicacao: '100 é o número de levas de 10 chamadas. Falta multiplicar pelos 2 s de cada uma.',
      },
      {
        texto: '200 s',
        explicacao: 'Correta. ⌈1.000 ÷ 10⌉ × 2 = 200 s.',
      },
      {
        texto: '2.000 s',
        explicacao: 'Esse é o tempo de uma chamada por vez, sem concorrência.',
      },
    ],
    correta: 2,
  },
  {
    id: 'lc-q8',
    enunciado: html`<p>Qual destes é um risco real de usar um framework sem entender o que ele faz?</p>`,
    alternativas: [
      {
        texto: 'O provedor cobra mais caro por token de quem chama por um framework',
        explicacao: 'O preço do token é o mesmo. O que pode crescer é a quantidade de tokens.',
      },
      {
        texto: 'O código fica preso ao primeiro provedor que você escolheu',
        explicacao: 'A interface comum facilita justamente essa troca. A dependência nova é do framework.',
      },
      {
        texto: 'O modelo aprende com as cadeias que você roda e muda de comportamento',
        explicacao: 'Chamar um modelo não altera os pesos dele, com ou sem framework.',
      },
      {
        texto: 'Ele pode enviar prompts e fazer chamadas que você não vê, mas paga',
        explicacao:
          'Correta. Etapas prontas chamam o modelo por conta própria, e as retentativas de duas camadas se multiplicam: 3 × 3 dão 9 requisições.',
      },
    ],
    correta: 3,
  },
  {
    id: 'lc-q9',
    enunciado: html`
      <p>
        O provedor aceita 300 chamadas por minuto, e cada uma dura 2 s. A partir de que concorrência um lote longo
        quase não acelera mais, e só crescem os erros 429?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 10',
        explicacao:
          'Correta. São 5 chamadas por segundo, de 2 s cada: 10 em andamento. No projeto, ir de 10 a 50 levou o tempo de 217 s a 189 s, e as recusas, de 0 a 3.571.',
      },
      {
        texto: 'Cerca de 5',
        explicacao:
          '5 é o limite por segundo. Como cada chamada dura 2 s, 5 trabalhadores usam só metade dele.',
      },
      {
        texto: 'Cerca de 150',
        explicacao: '300 ÷ 2 mistura minutos e segundos. Com 150, você pediria 4.500 chamadas por minuto.',
      },
      {
        texto: 'Cerca de 300',
        explicacao:
          'O limite conta as chamadas iniciadas num minuto, e não as simultâneas. Um só trabalhador já faz 30 por minuto.',
      },
    ],
    correta: 0,
  },
  {
    id: 'lc-q10',
    enunciado: html`
      <p>
        O provedor principal fica um minuto fora do ar. O que mantém a cadeia respondendo durante esse minuto?
      </p>
    `,
    alternativas: [
      {
        texto: 'Duas retentativas, com 1 s de espera antes de cada uma',
        explicacao: 'Elas curam a falha ao acaso. Numa queda de 60 s, quase sempre caem na mesma janela.',
      },
      {
        texto: 'Um modelo reserva, de outro provedor',
        explicacao:
          'Correta. No simulador, o reserva levou os pedidos atendidos de 95,4% a 99,95%. No LangChain, é <code>with_fallbacks</code>.',
      },
      {
        texto: 'Backoff exponencial, com esperas de 1, 2, 4 e 8 s',
        explicacao:
          'As esperas somam 15 s. Só se salva quem chega nos últimos 15 s da queda, e só depois de ela acabar.',
      },
      {
        texto: 'Mais concorrência, para que alguma chamada passe',
        explicacao: 'Numa queda, todas falham. Mais chamadas só dão mais erros.',
      },
    ],
    correta: 1,
  },
  {
    id: 'lc-q11',
    enunciado: html`<p>Ao normalizar a chave do cache, os acertos subiram de 56,1% para 65,3%. Por quê?</p>`,
    alternativas: [
      {
        texto: 'O cache passou a reconhecer paráfrases, como “até quando posso trocar?”',
        explicacao:
          'Outras palavras continuam dando outra chave. Paráfrases pedem um cache semântico, com embeddings.',
      },
      {
        texto: 'As chaves ficaram menores, e mais respostas couberam na memória',
        explicacao: 'O cache do projeto nunca descarta nada. O tamanho da chave não influi.',
      },
      {
        texto: 'Perguntas que só diferiam em maiúsculas, espaços e pontuação passaram a ter a mesma chave',
        explicacao: 'Correta. Antes, cada jeito de digitar a mesma pergunta pagava a sua primeira chamada.',
      },
      {
        texto: 'Dúvidas sobre pedidos diferentes passaram a dividir uma só resposta',
        explicacao:
          'Isso aconteceria se a chave apagasse os números, e seria um defeito grave. A normalização do projeto os mantém.',
      },
    ],
    correta: 2,
  },
  {
    id: 'lc-q12',
    enunciado: html`
      <p>
        Cerca de 20% das respostas de uma cadeia falham no <code>json.loads</code>: vêm num bloco de código, depois de
        uma frase ou com uma vírgula a mais. O provedor aceita esquemas. Qual é o melhor conserto?
      </p>
    `,
    alternativas: [
      {
        texto: 'Recortar o texto da primeira chave à última antes de ler',
        explicacao: 'Ajuda muito, mas a vírgula fica. No projeto, ainda falharam 3,5%.',
      },
      {
        texto: 'Recortar o texto e pedir de novo sempre que a leitura falhar',
        explicacao:
          'É o plano para quando não há esquema. Custa mais chamadas e, no projeto, ainda deixou 0,15% de falhas.',
      },
      {
        texto: 'Escrever no prompt, em maiúsculas, que só vale JSON',
        explicacao: 'Pode diminuir as falhas, mas continua sendo um pedido, e não uma garantia.',
      },
      {
        texto: 'Usar a saída estruturada nativa do provedor',
        explicacao:
          'Correta. O modelo só pode gerar o que cabe no esquema. Os três defeitos somem sem nenhuma chamada a mais.',
      },
    ],
    correta: 3,
  },
  {
    id: 'lc-q13',
    enunciado: html`
      <p>
        Você adotou uma cadeia pronta de RAG avançado, e a fatura veio o dobro do que calculou pelo prompt final e
        pela resposta. Qual é o primeiro passo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Rastrear uma execução e contar chamadas e tokens por etapa',
        explicacao:
          'Correta. No projeto, um <code>invoke</code> escondia 6 chamadas, e a da resposta gastava só 48% dos tokens. Primeiro descubra para onde vai o resto.',
      },
      {
        texto: 'Encurtar a resposta final, que é onde está quase todo o gasto',
        explicacao:
          'Essa era a suposição que a fatura desmentiu. A reescrita e a reordenação também chamam o modelo.',
      },
      {
        texto: 'Aumentar <code>max_concurrency</code>, para o lote acabar mais cedo',
        explicacao: 'A cobrança é por token. A concorrência muda o tempo, e não o gasto.',
      },
      {
        texto: 'Trocar todas as etapas por um modelo mais barato',
        explicacao:
          'Pode vir a ser o remédio para alguma etapa. Sem medir, você arrisca a qualidade onde talvez nem esteja o gasto.',
      },
    ],
    correta: 0,
  },
];
