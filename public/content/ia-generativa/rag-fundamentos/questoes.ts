/*
 * Holds the thirteen questions of the RAG quiz in an array built once, when the module loads. The
 * first eight are fixed text about concepts and choices. The last five insert measurements from
 * the guided project into statements and explanations, so a new measurement reaches the text
 * without an edit here. The reasoning around the numbers is still written by hand, and the right
 * alternative stays right only while the measurements tell the same story, such as more search
 * errors than generation errors.
 */
import { porcento } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { medidas } from '../projetos/rag-fundamentos';

/**
 * Recall and inventa hold fractions, which go through porcento; erros holds counts, which are
 * added and printed as they are. PontaAPonta is indexed by k, and each entry is a pair: position 0
 * is the recall and position 1 the fraction of right answers. Question 10 depends on that order,
 * as it contrasts the recall at k = 12 with the right answers at k = 3 and k = 12. The template
 * strings read these values while the array is being built, so medidas has to be complete at
 * import time.
 */
const { recall, pontaAPonta, erros, inventa } = medidas;

/**
 * Correta is the position of the right alternative, counted from 0, so reordering or inserting
 * alternatives means updating it. The explanation at that position opens with "Correta.", which
 * gives a quick check of the two. Statements carry their own HTML paragraph, while alternatives
 * are plain text. Some facts are typed by hand and have to follow the project: the recall of 100%
 * in question 10, the 3 chunks in question 12, the 6 facts per section in question 13. Question 4
 * uses the same cut as the overlap figure: starts at 0, 30 and 60, hence 3 × 40 = 120 words.
 */
export const questoes: Questao[] = [
  {
    id: 'rag-q1',
    enunciado:
      '<p>A empresa mudou a política de férias na semana passada. Por que um LLM sozinho não responde certo sobre ela?</p>',
    alternativas: [
      {
        texto: 'Porque o texto novo não estava no treino dele, e ele não tem como consultá-lo',
        explicacao:
          'Correta. A política é mais nova que o modelo e também é privada. Sem o texto no prompt, o modelo responde com o que parece provável.',
      },
      {
        texto: 'Porque um LLM só responde sobre textos em que passou por fine-tuning',
        explicacao:
          'Um LLM responde sobre qualquer texto que esteja no prompt, sem treino nenhum. É disso que o RAG se aproveita.',
      },
      {
        texto: 'Porque a janela de contexto é pequena demais para uma política de férias',
        explicacao:
          'Uma política assim tem poucas páginas e cabe com folga no contexto. O que falta é alguém colocá-la lá.',
      },
      {
        texto: 'Porque a temperatura alta faz o modelo trocar as regras antigas pelas novas',
        explicacao:
          'A temperatura muda o sorteio das palavras, e não o que o modelo sabe. Com temperatura 0, ele erraria do mesmo jeito.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rag-q2',
    enunciado: '<p>Qual é a ordem das etapas de um RAG, da preparação da base até a resposta?</p>',
    alternativas: [
      {
        texto: 'Embeddings, chunking, ingestão, geração, busca e montagem do contexto',
        explicacao:
          'Não há o que transformar em vetor antes de extrair e cortar o texto. E a geração precisa do contexto pronto.',
      },
      {
        texto: 'Ingestão, embeddings, busca, chunking, geração e montagem do contexto',
        explicacao:
          'O chunking vem antes dos embeddings: cada trecho recebe o seu vetor. Depois da busca, ele não ajudaria a achar nada.',
      },
      {
        texto: 'Ingestão, chunking, embeddings e índice, busca, montagem do contexto e geração',
        explicacao:
          'Correta. As três primeiras rodam antes, uma vez por documento; as três últimas, a cada pergunta.',
      },
      {
        texto: 'Busca, ingestão, chunking, embeddings e índice, geração e montagem do contexto',
        explicacao:
          'A busca procura no índice, que só existe depois da ingestão, do chunking e dos embeddings.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rag-q3',
    enunciado: '<p>Qual é o maior risco de cortar o texto em trechos de tamanho fixo, sem sobreposição?</p>',
    alternativas: [
      {
        texto: 'O índice ficar muito maior que o texto original, com palavras repetidas',
        explicacao: 'É a sobreposição que repete palavras. Sem ela, cada palavra entra no índice uma vez só.',
      },
      {
        texto: 'A frase que responde ficar partida, com metade em cada trecho',
        explicacao:
          'Correta. O corte cai onde a contagem manda, mesmo no meio de uma frase. A busca pode trazer só uma das metades.',
      },
      {
        texto: 'O banco vetorial recusar os trechos, por terem todos o mesmo tamanho',
        explicacao:
          'O banco guarda vetores, que têm sempre a mesma dimensão. O tamanho do texto de cada trecho não importa para ele.',
      },
      {
        texto: 'Os embeddings ficarem iguais, porque os trechos têm o mesmo número de palavras',
        explicacao:
          'O embedding depende do que o trecho diz. Dois trechos de 40 palavras podem ficar muito longe um do outro.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rag-q4',
    enunciado:
      '<p>Um documento de 100 palavras é cortado em trechos de 40, com sobreposição de 10. Quantos trechos saem, e quantas palavras vão para o índice?</p>',
    alternativas: [
      {
        texto: 'São 3 trechos e 100 palavras, o mesmo tamanho do documento',
        explicacao: 'Os trechos são 3, mas as 10 palavras de cada sobreposição entram no índice duas vezes.',
      },
      {
        texto: 'São 4 trechos e 130 palavras, 30% a mais que o documento',
        explicacao:
          'O quarto trecho começaria na palavra 90 e só repetiria o fim do terceiro, que já alcança a palavra 99.',
      },
      {
        texto: 'São 10 trechos e 400 palavras, 4 vezes o documento',
        explicacao:
          'Essa conta usa a sobreposição como passo. O passo é o tamanho menos a sobreposição: 40 − 10 = 30.',
      },
      {
        texto: 'São 3 trechos e 120 palavras, 20% a mais que o documento',
        explicacao:
          'Correta. O passo é 40 − 10 = 30, e os trechos começam nas palavras 0, 30 e 60. São 3 × 40 = 120 palavras.',
      },
    ],
    correta: 3,
  },
  {
    id: 'rag-q5',
    enunciado:
      '<p>Um condomínio quer um assistente para o regimento interno: 8 páginas, revistas uma vez por ano. Qual é o melhor começo?</p>',
    alternativas: [
      {
        texto: 'Fazer o fine-tuning de um modelo com o regimento e refazê-lo a cada revisão',
        explicacao:
          'Fine-tuning ensina estilo e formato, mas fixa mal os fatos. Custaria um treino por ano, e as respostas não teriam fonte.',
      },
      {
        texto: 'Colocar o regimento inteiro no prompt de cada pergunta, com cache',
        explicacao:
          'Correta. Oito páginas cabem com folga no contexto, e o cache barateia repeti-las. Sem busca, nenhum trecho deixa de chegar.',
      },
      {
        texto: 'Montar um RAG com banco vetorial, busca híbrida e re-ranker',
        explicacao:
          'Funcionaria, mas são muitas peças para manter por causa de um texto que cabe inteiro no prompt. Guarde o RAG para uma base grande ou que muda sempre.',
      },
      {
        texto: 'Perguntar direto ao modelo, que conhece o regimento de muitos condomínios',
        explicacao:
          'Ele conhece regras comuns, e não as deste condomínio. As respostas soariam certas e poderiam estar erradas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rag-q6',
    enunciado:
      '<p>Os preços de uma loja mudam toda semana. Por que o fine-tuning não é um bom jeito de o assistente saber os preços?</p>',
    alternativas: [
      {
        texto: 'Porque cada mudança pediria um novo treino, e a resposta não mostraria de onde veio o preço',
        explicacao:
          'Correta. Na semana seguinte o modelo já estaria desatualizado. Com RAG, basta atualizar a base, e a resposta cita a fonte.',
      },
      {
        texto: 'Porque o fine-tuning só muda o vocabulário do modelo e não aceita números nos exemplos',
        explicacao:
          'Os exemplos podem ter números. O problema é que o modelo os memoriza mal, e eles envelhecem em uma semana.',
      },
      {
        texto: 'Porque o fine-tuning diminui a janela de contexto, e a lista de preços deixaria de caber',
        explicacao: 'A janela de contexto continua do mesmo tamanho depois do fine-tuning.',
      },
      {
        texto: 'Porque um modelo ajustado passa a recusar perguntas que não estavam nos exemplos',
        explicacao:
          'Ele responde também ao que não viu, e esse é o perigo: diria um preço antigo ou inventado com toda a segurança.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rag-q7',
    enunciado:
      '<p>O assistente respondeu errado. Você olha o contexto e vê que o trecho com a resposta existe na base, mas não veio. O que corrigir primeiro?</p>',
    alternativas: [
      {
        texto: 'O prompt, pedindo que o modelo leia os documentos com mais atenção',
        explicacao: 'Não adianta ler com atenção um trecho que não está lá.',
      },
      {
        texto: 'O modelo, trocando-o por um maior, que raciocina melhor',
        explicacao:
          'Um modelo maior receberia o mesmo contexto, sem a resposta. Talvez só errasse de um jeito mais convincente.',
      },
      {
        texto: 'A temperatura, baixando-a a zero para o modelo não inventar',
        explicacao:
          'Com temperatura zero, ele inventaria sempre a mesma coisa. O fato continuaria fora do contexto.',
      },
      {
        texto: 'A busca: o corte dos trechos, o embedding, a busca híbrida ou o re-ranking',
        explicacao:
          'Correta. O erro nasceu antes do modelo. Primeiro faça o trecho chegar; depois avalie a geração.',
      },
    ],
    correta: 3,
  },
  {
    id: 'rag-q8',
    enunciado: '<p>Qual é a maior vantagem de exigir que cada afirmação cite o trecho em que se apoia?</p>',
    alternativas: [
      {
        texto: 'O modelo deixa de inventar, porque só consegue citar o que é verdade',
        explicacao:
          'O modelo pode citar um trecho que não sustenta o que ele disse. A citação ajuda a descobrir a invenção, mas não a impede.',
      },
      {
        texto: 'A resposta gasta menos tokens, porque a citação substitui o texto do trecho',
        explicacao: 'Os trechos continuam no contexto, e as citações ainda somam alguns tokens à resposta.',
      },
      {
        texto: 'Uma pessoa ou um programa pode conferir cada afirmação na fonte',
        explicacao:
          'Correta. O erro fica visível: basta abrir o trecho citado e ver se ele diz aquilo mesmo.',
      },
      {
        texto: 'A busca melhora, porque aprende com as citações das respostas anteriores',
        explicacao:
          'A busca acontece antes da resposta e não muda com ela. Usar as citações para ajustar a busca seria outro projeto.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rag-q9',
    enunciado: `<p>No projeto, repetir o título da seção em cada trecho de 15 palavras levou o recall@3 de ${porcento(recall.fixo, 1)} para ${porcento(recall.comTitulo, 1)}. Por quê?</p>`,
    alternativas: [
      {
        texto: 'Nenhum fato ficou mais partido',
        explicacao: 'O título não muda onde o corte cai. Quem junta fatos partidos é a sobreposição.',
      },
      {
        texto: 'O trecho agora nomeia a política',
        explicacao: `Correta. Toda política tem um desconto; "${medidas.desconto}" só responde sobre a garantia se o trecho disser que é dela.`,
      },
      {
        texto: 'Os trechos ficaram mais curtos',
        explicacao: 'Eles ficaram mais longos: são as mesmas 15 palavras, mais o título.',
      },
      {
        texto: 'A base ganhou fatos novos',
        explicacao: 'Os fatos são os mesmos. Só o nome da seção foi repetido.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rag-q10',
    enunciado: `<p>Os trechos vão ao modelo na ordem da base. Com k = 12 o recall foi de ${porcento(pontaAPonta[12][0])}, mas as respostas certas caíram de ${porcento(pontaAPonta[3][1], 1)} (k = 3) para ${porcento(pontaAPonta[12][1], 1)}. Por quê?</p>`,
    alternativas: [
      {
        texto: 'O fato se perdeu no meio',
        explicacao:
          'Correta. Ele estava no contexto, mas o modelo aproveita menos o meio de um texto longo que as pontas.',
      },
      {
        texto: 'A busca não trouxe o fato',
        explicacao: 'O recall de 100% diz o contrário: o fato estava no contexto de todas as perguntas.',
      },
      {
        texto: 'O contexto estourou o limite',
        explicacao: 'São 12 seções curtas, que cabem inteiras. Nenhuma foi cortada.',
      },
      {
        texto: 'As perguntas ficaram mais difíceis',
        explicacao: `As ${medidas.comResposta} perguntas são as mesmas para todo k.`,
      },
    ],
    correta: 0,
  },
  {
    id: 'rag-q11',
    enunciado: `<p>De ${erros.busca + erros.geracao} respostas erradas, ${erros.busca} vieram da busca e ${erros.geracao} da geração. Onde agir?</p>`,
    alternativas: [
      {
        texto: 'No prompt do modelo',
        explicacao: `Um prompt perfeito consertaria no máximo ${erros.geracao} respostas.`,
      },
      {
        texto: 'No tamanho do modelo',
        explicacao: 'Um modelo maior também não vê o trecho que a busca não trouxe.',
      },
      {
        texto: 'Na checagem das citações',
        explicacao: 'Ela pode apontar respostas suspeitas, mas não traz o fato que faltou.',
      },
      {
        texto: 'No chunking e na busca',
        explicacao: `Correta. É de lá que vêm ${erros.busca} dos ${erros.busca + erros.geracao} erros.`,
      },
    ],
    correta: 3,
  },
  {
    id: 'rag-q12',
    enunciado: `<p>Nas perguntas sem resposta na base, as invenções caíram de ${porcento(inventa.semInstrucao)} para ${porcento(inventa.comInstrucao)}. O que mudou?</p>`,
    alternativas: [
      {
        texto: 'Mais trechos no contexto',
        explicacao: 'Foram 3 trechos nos dois casos. Mais trechos só dariam mais números para copiar.',
      },
      {
        texto: 'Trechos maiores, com título',
        explicacao: 'Os trechos eram os mesmos. E nenhum corte traz uma resposta que a base não tem.',
      },
      {
        texto: 'A instrução de dizer "não sei" quando os documentos não respondem',
        explicacao: `Correta. E custou pouco: só ${porcento(medidas.naoSeiIndevido, 1)} das perguntas com resposta receberam um "não sei".`,
      },
      {
        texto: 'Um modelo treinado com a base',
        explicacao: 'O modelo era o mesmo, sem treino nenhum. Só o prompt mudou.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rag-q13',
    enunciado: `<p>Conferir se o número da resposta está no trecho citado pegou só ${porcento(medidas.pegosPelaCitacao)} das invenções, nas ${medidas.semResposta} perguntas sem resposta. Por quê?</p>`,
    alternativas: [
      {
        texto: 'O modelo quase nunca citava',
        explicacao: 'Toda resposta citava um trecho. O trecho é que não respondia à pergunta.',
      },
      {
        texto: 'A maioria copiava números do contexto',
        explicacao: 'Correta. O número está mesmo no trecho citado, só que fala de outra política.',
      },
      {
        texto: 'Os trechos citados não tinham números',
        explicacao: 'Cada seção tem 6 fatos, todos com número. É deles que o modelo copia.',
      },
      {
        texto: 'As invenções eram quase todas certas',
        explicacao: 'Nenhuma podia estar certa: a base não tem a resposta dessas perguntas.',
      },
    ],
    correta: 1,
  },
];
