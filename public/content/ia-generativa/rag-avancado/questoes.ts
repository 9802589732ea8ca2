/*
 * Holds the fourteen multiple-choice questions of the topic, each with four alternatives and an
 * explanation for every one of them, right or wrong. Three of them, on hybrid search, on list
 * weights and on the number of candidates, quote results measured in the guided project, and so
 * does the last, on latency. Those numbers are placed in the text when the module loads, from the
 * same measurements the theory uses. The reasoning around them is fixed prose, so new measurements
 * can update a number and leave its explanation behind.
 */
import { formatar, porcento } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { medidas } from '../projetos/rag-avancado';

/**
 * The shapes matter, since the text reads them by position or key. recall holds pairs, codes first
 * and synonyms second, and question 10 uses [0] and [1] on that basis; swapping them would print
 * plausible but false percentages. recallPorN is keyed by how many candidates were re-ranked, and
 * question 12 reads 10 and 40. Its wording needs the value for 40 to be the lower one, because it
 * asks why more candidates made the result worse. Question 11 likewise needs the MRR with weight 3
 * to be below that of the plain hybrid, as it says the MRR fell.
 */
const { recall, recallPorN, pipelines } = medidas;
/**
 * Each pipeline is a pair with the MRR first and the latency in milliseconds second. Both values
 * go into question 14, and the latency appears twice, in the statement and in the explanation of
 * the first alternative, so the two places agree. The limit of 300 ms is written by hand in the
 * question. Its answer holds while this latency stays above 300, because the first two
 * alternatives are rejected for missing the limit, the second one by adding the re-ranker's time
 * to a rewrite that is already too slow.
 */
const [mrrReescrita, msReescrita] = pipelines.reescrita;
/**
 * The other side of the comparison in question 14. For the marked answer to hold, this latency has
 * to fit in 300 ms, and this MRR has to stay below the rewrite's, since the first alternative
 * calls that one the highest. The measurement is for 20 re-ranked candidates, as the theory's
 * table labels it, yet the explanation recommends 10 and puts the gain with 20 down to luck. That
 * advice rests on the count of draws kept in the theory module, so a new run of the project should
 * be checked against both texts.
 */
const [mrrRerank, msRerank] = pipelines.rerank;

/**
 * correta is an index counted from 0, so moving an alternative means changing it as well; the
 * explanation at that index is the one that begins with "Correta.". Several explanations carry
 * worked numbers to recheck with any edit. Question 3: 1/61 + 1/63 ≈ 0.0323. Question 2: 3rd place
 * in both lists gives 2/63 ≈ 0.0317, which beats 1/61 ≈ 0.0164. Question 11: with weight 3, 50th
 * place gives 3/110 ≈ 0.0273, and any place up to the 122nd still beats 1/61. Question 13: ln(1 +
 * 149.5/1.5) ≈ 4.61, while a word in 50 documents gets about 1.10.
 */
export const questoes: Questao[] = [
  {
    id: 'ra2-q1',
    enunciado: '<p>Por que a busca híbrida usa o BM25 junto com a busca vetorial?</p>',
    alternativas: [
      {
        texto: 'Porque o BM25 filtra a base antes, e a busca vetorial fica mais rápida',
        explicacao:
          'As duas buscas percorrem a base toda, cada uma com o seu índice. Filtrar pelo BM25 jogaria fora as paráfrases, que só o vetor acha.',
      },
      {
        texto: 'Porque o BM25 corrige os erros de ortografia antes de calcular o embedding',
        explicacao:
          'O BM25 compara palavras como estão escritas. Um erro de digitação atrapalha mais a ele que ao embedding.',
      },
      {
        texto: 'Porque cada um acha o que o outro perde: termos exatos e paráfrases',
        explicacao:
          'Correta. O BM25 pega códigos, nomes e siglas que o embedding borra. O vetor pega quem diz a mesma coisa com outras palavras.',
      },
      {
        texto: 'Porque a média das duas notas é mais precisa que cada uma delas',
        explicacao:
          'As notas estão em escalas diferentes, e a média delas não quer dizer nada. O ganho vem de as buscas errarem em consultas diferentes.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ra2-q2',
    enunciado: '<p>Qual é a principal vantagem do RRF para juntar os resultados de duas buscas?</p>',
    alternativas: [
      {
        texto: 'Usa só as posições, e dispensa calibrar notas de escalas diferentes',
        explicacao:
          'Correta. Uma nota 12,7 do BM25 e um cosseno de 0,81 não se somam. O 1º lugar de uma lista e o 4º da outra se comparam sem calibrar nada.',
      },
      {
        texto: 'Aprende, com os cliques dos usuários, quanto vale cada uma das buscas',
        explicacao: 'O RRF não aprende nada: é uma soma fixa. Por isso funciona sem dados de treino.',
      },
      {
        texto: 'Lê a pergunta e o documento juntos, e por isso julga melhor a relevância',
        explicacao: 'Quem faz isso é o cross-encoder. O RRF não lê texto nenhum, só vê posições.',
      },
      {
        texto: 'Garante que os primeiros de cada lista fiquem sempre no topo da final',
        explicacao:
          'Um documento que é 1º numa lista só soma 1/61. Outro, que é 3º nas duas, soma 2/63 e passa na frente.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ra2-q3',
    enunciado:
      '<p>Um documento ficou em 1º lugar numa busca e em 3º na outra. Qual é a nota dele no RRF, com k = 60?</p>',
    alternativas: [
      {
        texto: '1/1 + 1/3 ≈ 1,333',
        explicacao:
          'Faltou o k. Sem ele, o 1º lugar de uma lista valeria tanto que quase nenhuma outra posição contaria.',
      },
      {
        texto: '1/(60 + 1 + 3) ≈ 0,0156',
        explicacao:
          'As posições não entram na mesma fração. Assim, estar em duas listas daria menos pontos que estar em uma.',
      },
      {
        texto: '(1 + 3)/60 ≈ 0,0667',
        explicacao: 'Nessa conta, posições piores dariam notas maiores. A posição fica no denominador.',
      },
      {
        texto: '1/61 + 1/63 ≈ 0,0323',
        explicacao: 'Correta. Cada lista dá 1 ÷ (60 + posição), e as parcelas são somadas.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ra2-q4',
    enunciado:
      '<p>Um cross-encoder julga melhor que um embedding. Por que ele não faz a busca na base inteira?</p>',
    alternativas: [
      {
        texto: 'Porque só aceita documentos que já passaram por um banco vetorial',
        explicacao: 'Ele recebe dois textos, e não vetores. Não importa de onde os documentos vieram.',
      },
      {
        texto: 'Porque lê cada par na hora da pergunta, e seria uma execução por documento',
        explicacao:
          'Correta. Nada fica pronto antes, como ficam os vetores. Com um milhão de trechos, seria um milhão de execuções por pergunta; com 50 candidatos, são 50.',
      },
      {
        texto: 'Porque as notas dele só valem entre documentos que falam do mesmo assunto',
        explicacao:
          'Ele dá nota a qualquer par, e um documento de outro assunto recebe uma nota baixa. O limite é o tempo.',
      },
      {
        texto: 'Porque ocuparia memória demais, com um vetor guardado para cada par',
        explicacao:
          'Ele não guarda vetores. E nem daria: as perguntas não são conhecidas antes. O que falta é tempo, e não memória.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra2-q5',
    enunciado: '<p>O que o HyDE faz com a pergunta do usuário?</p>',
    alternativas: [
      {
        texto: 'Pede a um LLM uma resposta hipotética e busca com o embedding dela',
        explicacao:
          'Correta. Uma resposta, mesmo com erros, usa palavras e um formato parecidos com os dos documentos. Ela serve só para buscar, e não vai para o usuário.',
      },
      {
        texto: 'Divide a pergunta em perguntas menores e responde a uma de cada vez',
        explicacao:
          'Isso é decompor a pergunta, outra técnica. O HyDE continua com uma busca só, feita com outro texto.',
      },
      {
        texto: 'Esconde do LLM os documentos de nota baixa, para ele não se confundir',
        explicacao:
          'Cortar por nota acontece depois da busca. O HyDE age antes: muda o texto com que se busca.',
      },
      {
        texto: 'Responde direto com o que o LLM sabe e só busca quando ele não sabe',
        explicacao:
          'A resposta hipotética pode estar errada, e por isso nunca é a final. A busca acontece sempre.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ra2-q6',
    enunciado:
      '<p>Num chat, o cliente pergunta o prazo de troca e depois escreve: "e se estiver com defeito?". A busca traz trechos sem relação. O que resolve?</p>',
    alternativas: [
      {
        texto: 'Aumentar o k, para que o trecho certo acabe entrando no contexto',
        explicacao:
          'A frase não fala de troca nem de prazo. Com um k maior vêm mais trechos sobre defeitos em geral, e o certo segue dependendo da sorte.',
      },
      {
        texto: 'Mandar o histórico para o LLM que escreve a resposta, e buscar como antes',
        explicacao:
          'O LLM entenderia a pergunta, mas o trecho certo continuaria fora do contexto. O defeito está na busca, que recebe só a última frase.',
      },
      {
        texto: 'Reescrever a pergunta com o histórico, para ficar completa, e só então buscar',
        explicacao:
          'Correta. Um LLM a transforma em "qual é o prazo de troca de um produto com defeito?", que faz sentido sozinha para a busca.',
      },
      {
        texto: 'Trocar o modelo de embedding por um maior, que entenda perguntas curtas',
        explicacao:
          'Nenhum modelo adivinha o que não está no texto. A palavra "troca" ficou na mensagem anterior.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ra2-q7',
    enunciado: '<p>O que é a recuperação contextual (<em>contextual retrieval</em>)?</p>',
    alternativas: [
      {
        texto: 'Mandar ao LLM, junto do trecho achado, os trechos vizinhos dele',
        explicacao:
          'Isso muda o que o LLM recebe depois da busca. A recuperação contextual muda o trecho antes de indexar, para ele ser achado.',
      },
      {
        texto: 'Buscar com as últimas mensagens da conversa, e não só com a pergunta',
        explicacao:
          'Esse é o contexto da conversa, que a reescrita da pergunta resolve. Aqui o contexto é o do documento de onde o trecho saiu.',
      },
      {
        texto: 'Guardar a localização e o perfil do usuário para filtrar os resultados',
        explicacao: 'Isso é um filtro por metadados. Ele não ajuda um trecho ambíguo a ser encontrado.',
      },
      {
        texto: 'Pôr no começo de cada trecho, antes de indexar, frases que o situam no documento',
        explicacao:
          'Correta. Um LLM escreve de que documento e seção o trecho é. O texto entra no embedding e no BM25, e "o prazo é de 30 dias" deixa de ser ambíguo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ra2-q8',
    enunciado: '<p>Qual destas perguntas justifica o custo de montar um GraphRAG?</p>',
    alternativas: [
      {
        texto: '"Qual é o prazo de garantia do roteador AX3000?"',
        explicacao:
          'A resposta está num trecho só. Uma busca comum o encontra, e a híbrida ainda garante o nome exato do modelo.',
      },
      {
        texto: '"Quais são os temas que mais se repetem nas reclamações deste ano?"',
        explicacao:
          'Correta. A resposta está espalhada pela base inteira, e nenhum top-k a contém. Os resumos das comunidades do grafo cobrem a base toda.',
      },
      {
        texto: '"O que significa o erro E-4102, que apareceu hoje de manhã?"',
        explicacao: 'É um código exato, o ponto forte do BM25. Um grafo só encareceria a resposta.',
      },
      {
        texto: '"Quanto está custando o plano de 500 mega nesta semana?"',
        explicacao:
          'É um fato pontual e que muda sempre. O grafo teria que ser refeito a cada mudança de preço.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra2-q9',
    enunciado:
      '<p>Com trechos pequenos, a busca acha o lugar certo, mas as respostas saem incompletas: a exceção à regra estava no parágrafo seguinte. Qual técnica ataca esse problema?</p>',
    alternativas: [
      {
        texto: 'Documento pai: buscar pelo trecho pequeno e entregar ao LLM a seção inteira',
        explicacao: 'Correta. A busca continua precisa, e o LLM recebe o texto em volta, com a exceção.',
      },
      {
        texto: 'Re-ranking: reordenar os candidatos para que o melhor trecho fique em 1º',
        explicacao: 'O trecho certo já está no topo. Mudar a ordem não traz o parágrafo que falta.',
      },
      {
        texto: 'HyDE: buscar com uma resposta hipotética, que já traga a exceção',
        explicacao:
          'O HyDE muda o que se procura, e o lugar certo já foi achado. O que falta é texto em volta dele.',
      },
      {
        texto: 'RRF com peso maior na busca vetorial, que entende melhor o contexto',
        explicacao:
          'Os pesos mudam a ordem dos trechos, e não o tamanho deles. A exceção continuaria fora do trecho entregue.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ra2-q10',
    enunciado: `<p>No projeto, o BM25 teve recall@5 de ${porcento(recall.bm25[0])} nas consultas por código e ${porcento(recall.bm25[1])} nas com sinônimos. A busca densa foi o contrário: nada nos códigos e bem nos sinônimos. O que a híbrida com RRF conseguiu?</p>`,
    alternativas: [
      {
        texto: 'Ficou no meio do caminho nos dois tipos, como uma média das duas buscas',
        explicacao:
          'A fusão não tira a média do recall. Quando uma busca não acha nada, a outra ainda põe o documento certo no topo.',
      },
      {
        texto: 'Acertou tudo nos dois tipos, porque uma busca corrigiu os erros da outra',
        explicacao:
          'Nos sinônimos, só o denso ajuda: o BM25 não traz nada. A híbrida herda também os erros dele.',
      },
      {
        texto: 'Manteve o melhor de cada uma: os códigos do BM25 e os sinônimos do denso',
        explicacao: `Correta. Foram ${porcento(recall.hibrida[0])} nos códigos e ${porcento(recall.hibrida[1], 1)} nos sinônimos, o mesmo que a melhor busca em cada tipo.`,
      },
      {
        texto: 'Melhorou nos sinônimos, mas perdeu parte dos códigos para o ruído do denso',
        explicacao:
          'Com pesos iguais, o 1º lugar do BM25 vale 1/61, e o denso não dá mais que isso a ninguém. Os códigos só se perdem com um peso maior no denso.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ra2-q11',
    enunciado: `<p>Com peso 3 na lista da busca densa, o MRR geral do projeto caiu de ${formatar(pipelines.hibrida[0])} para ${formatar(medidas.mrrComPeso3)}. Por quê?</p>`,
    alternativas: [
      {
        texto: 'Porque o peso 3 fez a busca densa errar mais nas consultas com sinônimos',
        explicacao:
          'Nessas consultas o BM25 não traz nada, e a ordem é a do denso com qualquer peso. Nada mudou nelas.',
      },
      {
        texto: 'Porque, nas consultas por código, a lista do denso é ruído e passou a mandar',
        explicacao:
          'Correta. O produto certo, 1º no BM25, vale 1/61. Com peso 3, até o 50º do denso vale mais: 3/110.',
      },
      {
        texto: 'Porque os pesos do RRF precisam somar 1, e 1 + 3 estragou a escala das notas',
        explicacao:
          'Só a ordem importa. Multiplicar todos os pesos pelo mesmo número não muda nada, e a soma pode ser qualquer uma.',
      },
      {
        texto: 'Porque o RRF com pesos deixa de usar posições e passa a somar as notas',
        explicacao: 'Com pesos, cada lista dá peso ÷ (60 + posição). As notas das buscas continuam de fora.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra2-q12',
    enunciado: `<p>No projeto, re-ranquear 10 candidatos deu recall@5 de ${porcento(recallPorN[10])} nas consultas com sinônimos. Com 40, deu ${porcento(recallPorN[40])}. Como mais candidatos pioraram o resultado?</p>`,
    alternativas: [
      {
        texto: 'O re-ranker se cansa: as notas perdem precisão depois de muitas chamadas',
        explicacao:
          'Cada par recebe a sua nota, sem depender dos outros. A 40ª chamada é tão precisa quanto a primeira.',
      },
      {
        texto: 'Os documentos certos estavam entre os 10 primeiros e saíram da lista com 40',
        explicacao: 'Os 40 incluem os 10. Os certos continuaram na disputa, mas com mais concorrentes.',
      },
      {
        texto: 'Com 40 candidatos não sobra tempo, e a busca devolve a ordem original',
        explicacao:
          'O projeto reordenou todos. O tempo cresce com os candidatos, mas não foi ele que mudou o recall.',
      },
      {
        texto: 'O re-ranker também erra, e cada candidato a mais pode subir por engano',
        explicacao:
          'Correta. Entre 30 documentos a mais, quase todos errados, alguns ganham uma nota alta por acaso e tomam o lugar dos certos.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ra2-q13',
    enunciado:
      '<p>Num catálogo de 150 documentos, um código aparece em só 1. Qual é o idf dele no BM25, com idf = ln(1 + (N − n + 0,5) ÷ (n + 0,5))?</p>',
    alternativas: [
      {
        texto: 'Cerca de 1,1',
        explicacao: 'Esse é o idf de uma palavra que está em 50 dos 150 documentos, bem menos rara.',
      },
      {
        texto: 'Cerca de 4,6',
        explicacao: 'Correta. ln(1 + 149,5 ÷ 1,5) = ln 100,7 ≈ 4,6. Quanto mais rara a palavra, maior o idf.',
      },
      {
        texto: '150, um por documento',
        explicacao:
          'O logaritmo segura o crescimento. Sem ele, uma única palavra rara apagaria todas as outras da consulta.',
      },
      {
        texto: '0, por ser tão raro',
        explicacao:
          'É o contrário: a raridade aumenta o idf. Perto de 0 fica a palavra que está em quase todos os documentos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra2-q14',
    enunciado: `<p>Reescrever a consulta com um LLM deu MRR ${formatar(mrrReescrita, 3)} em ${msReescrita} ms. O re-ranker deu ${formatar(mrrRerank, 3)} em ${msRerank} ms. A busca precisa responder em até 300 ms na grande maioria das vezes. O que fazer?</p>`,
    alternativas: [
      {
        texto: 'Usar a reescrita em todas as consultas, porque o MRR dela é o maior',
        explicacao: `São ${msReescrita} ms em toda consulta, acima do limite. Um MRR melhor não compensa uma busca que não chega a tempo.`,
      },
      {
        texto: 'Usar a reescrita e o re-ranker juntos, para somar os ganhos dos dois',
        explicacao:
          'Somam-se também os tempos. Se a reescrita sozinha já passa do limite, com o re-ranker passa ainda mais.',
      },
      {
        texto: 'Ficar só com o BM25, que é de longe o mais rápido de todos',
        explicacao:
          'O limite é 300 ms, e não o menor tempo possível. Sobra tempo para um pipeline que acha muito mais.',
      },
      {
        texto: 'Usar o re-ranker e reescrever só quando a busca voltar fraca, com cache',
        explicacao:
          'Correta. O caso comum cabe no limite, e só as consultas difíceis pagam a reescrita. As frequentes já saem prontas do cache. No re-ranker, bastam 10 candidatos: com 20, o ganho foi sorte.',
      },
    ],
    correta: 3,
  },
];
