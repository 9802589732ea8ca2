/*
 * Holds the lesson's multiple-choice quiz as plain data, with no logic beyond tagging each
 * question's text as HTML. Every alternative carries its own explanation, so a wrong pick can be
 * answered with the reason it fails and not just with the right choice. The questions follow the
 * theory's themes, from the next-token loop and sampling to context, training, tokens and cost,
 * and the last three rely on results measured in the guided project.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * In each question, correta is a zero-based index into alternativas, and the explanation at that
 * index opens with "Correta.", so reordering the alternatives means updating the index. In the
 * top-p question the sums 0.50, 0.80 and 0.95 first reach 0.9 at the third token, which makes
 * index 2 right. Project results such as −1.34, −1.36 and the factor of 30 are typed here, while
 * the theory interpolates them from medidas: new measurements require editing these strings by
 * hand.
 */
export const questoes: Questao[] = [
  {
    id: 'llm-q1',
    enunciado: html`<p>O que um LLM faz a cada passo, enquanto gera uma resposta?</p>`,
    alternativas: [
      {
        texto: 'Dá uma probabilidade a cada token do vocabulário, e um deles é escolhido',
        explicacao:
          'Correta. O token escolhido vai para o fim do texto, e a conta se repete até a resposta acabar.',
      },
      {
        texto: 'Busca, entre os textos do treino, a frase mais parecida com a pergunta e a copia',
        explicacao:
          'Não há busca. O treino deixou padrões nos parâmetros, e não um arquivo de textos para consultar.',
      },
      {
        texto: 'Revela mais uma palavra de uma resposta que já escreveu inteira',
        explicacao:
          'O texto aparece aos poucos porque é gerado aos poucos: cada token depende dos que já saíram.',
      },
      {
        texto: 'Confere a última frase numa base de fatos antes de continuar',
        explicacao:
          'O modelo não tem essa base. Uma consulta só acontece se a aplicação lhe der uma ferramenta.',
      },
    ],
    correta: 0,
  },
  {
    id: 'llm-q2',
    enunciado: html`<p>Você vai extrair CNPJ, data e valor de notas fiscais, com um modelo que deixa escolher a temperatura. Qual usar?</p>`,
    alternativas: [
      {
        texto: 'Média, de 0,7 a 1',
        explicacao:
          'Essa faixa serve para ideias e texto criativo. Aqui, um dígito sorteado entre os menos prováveis é um erro.',
      },
      {
        texto: 'Baixa, de 0 a 0,3',
        explicacao:
          'Correta. Cada campo tem uma resposta certa, e variar só atrapalha. Valide a saída mesmo assim: o mais provável também pode estar errado.',
      },
      {
        texto: 'Alta, perto de 2',
        explicacao:
          'A temperatura alta não faz o modelo examinar melhor a nota. Só dá mais chance aos tokens improváveis.',
      },
      {
        texto: 'Qualquer uma: ela só muda o tom',
        explicacao: 'Ela muda o sorteio de todos os tokens, inclusive os dígitos do CNPJ.',
      },
    ],
    correta: 1,
  },
  {
    id: 'llm-q3',
    enunciado: html`<p>Cinco tokens têm probabilidades 0,50, 0,30, 0,15, 0,04 e 0,01. Com top-p = 0,9, quais ainda podem sair?</p>`,
    alternativas: [
      {
        texto: 'Os dois mais prováveis',
        explicacao: 'Eles somam 0,80, que ainda não chega a 0,9. O token que cruza o limite também entra.',
      },
      {
        texto: 'Todos, em 90% dos sorteios',
        explicacao: 'O p não é a frequência com que o corte vale. Quem fica fora do núcleo nunca sai.',
      },
      {
        texto: 'Os três mais prováveis',
        explicacao: 'Correta. As somas são 0,50, 0,80 e 0,95. O terceiro faz a soma chegar a 0,9, e fica.',
      },
      {
        texto: 'Nenhum, pois nenhum tem 0,9',
        explicacao: 'O p se compara com a soma acumulada, e não com a probabilidade de cada token.',
      },
    ],
    correta: 2,
  },
  {
    id: 'llm-q4',
    enunciado: html`<p>Um modelo cita uma lei, com número e ano, e ela não existe. Qual é a explicação mais provável?</p>`,
    alternativas: [
      {
        texto: 'A temperatura estava acima de 0; com ela em 0, o modelo só diz o que sabe',
        explicacao:
          'Com T = 0 sai o token mais provável, que também pode ser falso. A invenção só fica mais repetível.',
      },
      {
        texto: 'O cadastro de leis que o modelo consulta estava desatualizado',
        explicacao:
          'Ele não consulta cadastro nenhum. E um cadastro velho não traria uma lei que nunca existiu.',
      },
      {
        texto: 'A janela de contexto era pequena demais para a legislação',
        explicacao: 'Uma janela maior não traz informação sozinha. Alguém precisa pôr a lei dentro dela.',
      },
      {
        texto: 'Faltou o fato, e uma citação com número e ano era a continuação plausível',
        explicacao:
          'Correta. Prever texto premia o que soa certo. A defesa é dar a lei no contexto, exigir a fonte e permitir o "não sei".',
      },
    ],
    correta: 3,
  },
  {
    id: 'llm-q5',
    enunciado: html`<p>No décimo turno, um chat lembra o nome que você disse no primeiro. Como?</p>`,
    alternativas: [
      {
        texto: 'A aplicação reenvia o histórico a cada chamada',
        explicacao:
          'Correta. O modelo lê tudo de novo a cada turno. Se a mensagem com o nome for cortada, ele deixa de sabê-lo.',
      },
      {
        texto: 'Os parâmetros do modelo se ajustam a cada mensagem',
        explicacao: 'Os parâmetros só mudam no treino. Conversar não ensina nada ao modelo.',
      },
      {
        texto: 'O tokenizador cria um token novo para o seu nome',
        explicacao: 'O vocabulário é fixo. Um nome raro é escrito com pedaços que já existem.',
      },
      {
        texto: 'A atenção guarda o nome entre uma chamada e outra',
        explicacao: 'A atenção só enxerga o que está na janela da chamada atual.',
      },
    ],
    correta: 0,
  },
  {
    id: 'llm-q6',
    enunciado: html`<p>Você envia um contrato de 80 páginas, que cabe na janela, e uma instrução sobre ele. Onde pôr a instrução?</p>`,
    alternativas: [
      {
        texto: 'No meio do contrato, para ficar perto de todas as cláusulas',
        explicacao: 'O meio é justamente a parte que os modelos tendem a aproveitar pior.',
      },
      {
        texto: 'Numa das pontas, de preferência no fim, junto da pergunta',
        explicacao:
          'Correta. O começo e o fim de um contexto longo tendem a ser mais bem aproveitados que o meio.',
      },
      {
        texto: 'Numa chamada anterior, para não ocupar a janela',
        explicacao: 'Não há memória entre chamadas. O que não for enviado de novo não existe para o modelo.',
      },
      {
        texto: 'Em qualquer lugar: o que cabe na janela pesa por igual',
        explicacao: 'Caber não garante ser bem usado. A posição pode mudar a resposta.',
      },
    ],
    correta: 1,
  },
  {
    id: 'llm-q7',
    enunciado: html`<p>Um modelo recebe "Qual é a capital do Pará?" e continua com "Qual é a capital do Piauí?". Que etapa lhe ensina o formato de assistente?</p>`,
    alternativas: [
      {
        texto: 'Mais pré-treino, com outras páginas da web',
        explicacao:
          'O pré-treino ensina a continuar textos, e uma lista de perguntas é um texto como outro qualquer.',
      },
      {
        texto: 'Um novo treino do tokenizador, com mais fusões',
        explicacao: 'O tokenizador só decide como o texto é cortado. Não ensina o que fazer com ele.',
      },
      {
        texto: 'O ajuste por instruções, com pares de pergunta e boa resposta',
        explicacao:
          'Correta. É o SFT. Com esses exemplos, a continuação mais provável de uma pergunta passa a ser a resposta.',
      },
      {
        texto: 'A amostragem com top-p, que corta os improváveis',
        explicacao:
          'A amostragem não é treino: só escolhe entre as continuações que o modelo já acha prováveis.',
      },
    ],
    correta: 2,
  },
  {
    id: 'llm-q8',
    enunciado: html`<p>O mesmo texto dá 1.000 tokens em inglês e 1.300 em português, com quase o mesmo número de letras. Por quê?</p>`,
    alternativas: [
      {
        texto: 'O texto é traduzido para o inglês, e as duas versões entram na contagem',
        explicacao: 'Não há uma etapa de tradução. O texto é cortado como chegou.',
      },
      {
        texto: 'O provedor cobra uma taxa de 30% sobre as outras línguas',
        explicacao: 'O preço do token é o mesmo. O que muda é a quantidade.',
      },
      {
        texto: 'Cada palavra é um token, e o português usa mais palavras',
        explicacao: 'Token não é palavra. Uma palavra pouco frequente vira vários tokens.',
      },
      {
        texto: 'O tokenizador viu mais inglês e aprendeu mais fusões dessa língua',
        explicacao:
          'Correta. As sequências frequentes no corpus viram tokens inteiros. As outras são cortadas em mais pedaços.',
      },
    ],
    correta: 3,
  },
  {
    id: 'llm-q9',
    enunciado: html`<p>Uma equipe quer separar 2 milhões de mensagens curtas por dia em cinco categorias, com o maior modelo de raciocínio. O que você sugere?</p>`,
    alternativas: [
      {
        texto: 'Testar antes um modelo menor e comparar acerto, custo e tempo',
        explicacao:
          'Correta. A tarefa é simples e o volume é enorme. Se o menor acerta o bastante, o raciocínio só acrescenta custo e espera.',
      },
      {
        texto: 'Manter o plano: com respostas de uma palavra, a saída sai quase de graça',
        explicacao: 'Os tokens de raciocínio são cobrados como saída, mesmo quando ficam escondidos.',
      },
      {
        texto: 'Manter o plano e zerar a temperatura, para gastar menos',
        explicacao:
          'A temperatura muda o sorteio, e não o preço do token. Muitos desses modelos nem a aceitam.',
      },
      {
        texto: 'Mandar todas as mensagens na mesma conversa, uma por turno',
        explicacao:
          'Cada turno reenviaria os anteriores, e o custo cresceria com o quadrado do número de mensagens.',
      },
    ],
    correta: 0,
  },
  {
    id: 'llm-q10',
    enunciado: html`<p>Em todas as posições de um texto, o modelo dá probabilidade 0,25 ao token certo. Qual é a perplexidade?</p>`,
    alternativas: [
      {
        texto: '1,386',
        explicacao: 'Essa é a perda, em nats. A perplexidade é e elevado a ela.',
      },
      {
        texto: '4',
        explicacao:
          'Correta. A perda é −ln 0,25 = 1,386, e e elevado a 1,386 dá 4. É como hesitar entre quatro opções.',
      },
      {
        texto: '2',
        explicacao: 'Essa é a perda em bits. A perplexidade é 2² = 4.',
      },
      {
        texto: '0,75',
        explicacao:
          'Essa é a probabilidade que sobra para os outros tokens. A perplexidade nunca é menor que 1.',
      },
    ],
    correta: 1,
  },
  {
    id: 'llm-q11',
    enunciado: html`<p>Por que um modelo que escreve bons textos pode errar quantos "r" há em "ferrorama"?</p>`,
    alternativas: [
      {
        texto: 'O tokenizador descarta as letras repetidas para encurtar o texto',
        explicacao: 'Nada é descartado: dá para refazer a palavra a partir dos tokens.',
      },
      {
        texto: 'Uma palavra que não está no vocabulário não chega ao modelo',
        explicacao: 'Ela chega, escrita com pedaços menores. É para isso que o BPE serve.',
      },
      {
        texto: 'Ele recebe tokens, e as letras de cada um não aparecem separadas',
        explicacao:
          'Correta. Um pedaço como "ferro" chega como um número só. Para contar letras, deixe o modelo chamar código.',
      },
      {
        texto: 'A janela de contexto corta o fim das palavras compridas',
        explicacao: 'A janela comporta milhares de tokens, e a palavra ocupa só alguns.',
      },
    ],
    correta: 2,
  },
  {
    id: 'llm-q12',
    enunciado: html`<p>Com T = 0, o bigrama do projeto gerou 2.000 tokens e repetiu uma única frase. O que isso mostra?</p>`,
    alternativas: [
      {
        texto: 'O modelo só aprendeu uma frase das 2.500 que viu durante o treino',
        explicacao: 'Com T = 0,7, o mesmo modelo gera frases variadas. O que mudou foi a escolha do token.',
      },
      {
        texto: 'A semente foi mal escolhida; outra daria frases variadas',
        explicacao: 'Com T = 0 não há sorteio, e a semente não entra na conta.',
      },
      {
        texto: 'Quanto maior a temperatura, melhor fica o texto',
        explicacao: 'Com T = 2, quase metade dos pares gerados nunca existiu. Os dois extremos falham.',
      },
      {
        texto: 'Escolher sempre o mais provável pode prender o texto num laço',
        explicacao:
          'Correta. Sem sorteio, a mesma palavra leva sempre à mesma seguinte. Quando uma se repete, tudo se repete.',
      },
    ],
    correta: 3,
  },
  {
    id: 'llm-q13',
    enunciado: html`<p>O modelo do projeto dá a "a gerente aprovou o pedido" uma log-probabilidade alta, −1,34 por token. O que isso garante?</p>`,
    alternativas: [
      {
        texto: 'Que as suas palavras se encadeiam como nos textos do treino',
        explicacao: 'Correta. E nada mais. "A gerente negou o pedido" tem quase o mesmo valor, −1,36.',
      },
      {
        texto: 'Que a gerente de fato aprovou o pedido',
        explicacao:
          'O modelo mede o que é plausível. Ele não sabe o que aconteceu com um pedido em particular.',
      },
      {
        texto: 'Que a frase inteira está, igual, no treino',
        explicacao: 'O bigrama só vê pares. Uma frase inédita feita de pares comuns também tem valor alto.',
      },
      {
        texto: 'Que a frase contrária tem um valor baixo',
        explicacao: 'As duas podem ser plausíveis: "a gerente negou o pedido" tem −1,36.',
      },
    ],
    correta: 0,
  },
  {
    id: 'llm-q14',
    enunciado: html`<p>No projeto, uma conversa de 50 turnos custa 30 vezes uma de 5, e não 10. Por quê?</p>`,
    alternativas: [
      {
        texto: 'O preço do token sobe conforme a conversa se alonga',
        explicacao: 'No projeto, o preço é fixo. O que cresce é o número de tokens por turno.',
      },
      {
        texto: 'Cada turno reenvia todos os anteriores como entrada',
        explicacao:
          'Correta. O histórico reenviado cresce com o quadrado dos turnos. O cache do prompt barateia justamente essa parte.',
      },
      {
        texto: 'As respostas ficam mais compridas a cada turno',
        explicacao: 'Todas têm 250 tokens. O custo da saída cresce só 10 vezes.',
      },
      {
        texto: 'O prompt de sistema é cobrado de novo em cada turno',
        explicacao: 'É cobrado, mas tem tamanho fixo: essa parte cresce 10 vezes, como os turnos.',
      },
    ],
    correta: 1,
  },
];
