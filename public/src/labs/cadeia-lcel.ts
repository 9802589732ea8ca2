/*
 * Simulates a LangChain-style chain with fixed texts and shows the value that leaves each stage.
 * The controls choose whether documents are retrieved, which format the model writes and which
 * format the parser expects. On each change executarCadeia builds the list of stages from scratch,
 * and montar turns that list into messages, adding a warning when parsing fails or when the answer
 * had no documents behind it. No model is called, so equal choices give equal output.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { aviso, blocoJson, caixaDeMarcar, controles, mensagem, paragrafo, type Quem, selecao } from './pecas';

const PERGUNTA = 'Posso trocar um produto com defeito depois de 60 dias?';

/**
 * The ids reach the prompt as [2] and [5], and RESPOSTA.fontes cites one of them, so changing an
 * id here means changing it there too.
 */
const DOCUMENTOS = [
  { id: 2, texto: 'Produtos com defeito têm 90 dias para troca.' },
  { id: 5, texto: 'Trocas sem defeito: até 30 dias após a entrega.' },
];

const RESPOSTA = {
  texto: 'Sim. Produtos com defeito têm 90 dias para troca, então 60 dias ainda estão no prazo.',
  fontes: [2],
};

/**
 * Plain text whatever format was requested, which is why the JSON parser fails whenever the
 * retriever is off.
 */
const SEM_DOCUMENTOS = 'Não sei a política de trocas da loja; preciso dos documentos.';

/**
 * The same two values describe what the model writes and what the parser expects. Choosing them
 * separately is what allows a mismatch.
 */
type Formato = 'json' | 'texto';

interface Etapa {
  /**
   * These names are the keys of SOBRE, so adding a stage here without an entry there fails type
   * checking.
   */
  nome: 'entrada' | 'retriever' | 'prompt' | 'modelo' | 'parser';
  tipo: string;
  /**
   * Holds a string, an object or a list of messages depending on the stage, and goes to blocoJson
   * as it is.
   */
  valor: unknown;
  nota?: string;
}

/** De quem é cada etapa e o que ela faz. */
const SOBRE: Record<Etapa['nome'], readonly [quem: Quem, descricao: string]> = {
  entrada: ['usuario', 'O que você passa para cadeia.invoke(...)'],
  retriever: ['codigo', 'Busca os trechos e monta o dicionário'],
  prompt: ['codigo', 'ChatPromptTemplate preenche as variáveis e gera as mensagens'],
  modelo: ['modelo', 'O modelo de chat devolve uma AIMessage (com o uso de tokens)'],
  parser: ['codigo', 'O parser transforma a AIMessage no que o seu código quer'],
};

/** O que sai de cada etapa da cadeia. Um parser que não entende o modelo a interrompe com um erro. */
export function executarCadeia(opcoes: { retriever: boolean; formatoModelo: Formato; parser: Formato }): {
  /**
   * When parsing fails, the stages before the parser are still returned, so the reader can see
   * what the parser was given.
   */
  etapas: Etapa[];
  erro: string | null;
} {
  const { retriever, formatoModelo, parser } = opcoes;
  // Drives both the instruction in the prompt and the shape of the answer, which keeps the model
  // obedient as long as it has documents.
  const emJson = formatoModelo === 'json';
  const contexto = DOCUMENTOS.map(({ id, texto }) => `[${id}] ${texto}`).join('\n');

  // O RunnablePassthrough repete o que recebe: com o retriever, a cadeia começa pela pergunta pura.
  const etapas: Etapa[] = [
    retriever
      ? { nome: 'entrada', tipo: 'str', valor: PERGUNTA }
      : { nome: 'entrada', tipo: 'dict', valor: { pergunta: PERGUNTA } },
  ];
  if (retriever) {
    etapas.push({
      nome: 'retriever',
      tipo: 'dict',
      valor: { pergunta: PERGUNTA, contexto },
      nota: `o retriever achou ${DOCUMENTOS.length} Documents; eles viram texto com o id de cada um`,
    });
  }

  // Without the retriever the human message is the bare question, although the system message
  // still demands an answer based on the context.
  const pedido = retriever ? `<contexto>\n${contexto}\n</contexto>\n${PERGUNTA}` : PERGUNTA;
  const formato = emJson ? 'Devolva JSON com "texto" e "fontes".' : 'Cite as fontes como [n].';
  etapas.push({
    nome: 'prompt',
    tipo: 'ChatPromptValue',
    valor: [
      { role: 'system', content: `Responda só com base no contexto. ${formato}` },
      { role: 'human', content: pedido },
    ],
  });

  // Gives either a JSON string or the sentence followed by " [2]". The template joins the array
  // with commas, so two sources would read "[2,5]".
  const comDocumentos = emJson ? JSON.stringify(RESPOSTA) : `${RESPOSTA.texto} [${RESPOSTA.fontes}]`;
  // The missing documents override the chosen format.
  const content = retriever ? comDocumentos : SEM_DOCUMENTOS;
  // The input count follows the human message: the bare question has 54 characters, so 120 + 13.5
  // is floored to 133. The output count stays at 40 whichever answer was picked.
  etapas.push({
    nome: 'modelo',
    tipo: 'AIMessage',
    valor: {
      type: 'ai',
      content,
      // As instruções do sistema e da API, mais cerca de um token a cada quatro letras.
      usage_metadata: { input_tokens: Math.floor(120 + pedido.length / 4), output_tokens: 40 },
    },
  });

  // Any content is a valid string, so this path cannot fail. A JSON answer passes through as
  // unparsed text.
  if (parser === 'texto') {
    etapas.push({ nome: 'parser', tipo: 'str', valor: content });
    return { etapas, erro: null };
  }
  try {
    // JSON.parse runs before push receives its argument, so a failure leaves no half-built parser
    // stage in the list.
    etapas.push({ nome: 'parser', tipo: 'dict', valor: JSON.parse(content) });
    return { etapas, erro: null };
  } catch {
    // Both plain-text answers are longer than 60 characters, so the ellipsis in the message marks
    // a real cut.
    const inicio = content.slice(0, 60);
    return { etapas, erro: `OutputParserException: a saída do modelo não é JSON válido: "${inicio}…"` };
  }
}

export function montar(container: HTMLElement): Limpeza {
  const retriever = caixaDeMarcar({
    rotulo: 'Com retriever (RAG)',
    marcada: true,
    classe: 'opcao-assunto',
    aoMudar: desenhar,
  });
  const modelo = selecao<Formato>({
    rotulo: 'Modelo',
    opcoes: [
      ['json', 'responde em JSON'],
      ['texto', 'responde em texto'],
    ],
    aoMudar: desenhar,
  });
  const parser = selecao<Formato>({
    rotulo: 'Parser',
    opcoes: [
      ['json', 'JsonOutputParser'],
      ['texto', 'StrOutputParser'],
    ],
    aoMudar: desenhar,
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '⛓️ Laboratório: o que passa por uma cadeia LCEL'),
    paragrafo(
      'Cada etapa de uma cadeia é um Runnable: recebe um valor e devolve outro. Monte a cadeia e veja o valor que sai de cada etapa e o tipo dele. O modelo aqui é de mentira; os tipos são os do LangChain.',
    ),
    controles(retriever.elemento, modelo.elemento, parser.elemento),
    resultado,
  );
  // desenhar reads the three controls and resultado, so the first call has to wait until they all
  // exist.
  desenhar();
  return () => {};

  function desenhar() {
    const { etapas, erro } = executarCadeia({
      retriever: retriever.valor,
      formatoModelo: modelo.valor,
      parser: parser.valor,
    });
    // Ends with its own pipe, so the empty string used without the retriever leaves a well-formed
    // chain starting at prompt.
    const entrada = retriever.valor
      ? '{"contexto": retriever | formatar, "pergunta": RunnablePassthrough()} | '
      : '';
    const saida = parser.valor === 'json' ? 'JsonOutputParser()' : 'StrOutputParser()';

    // Clears the previous run, including any warning appended below, before the new stages go in.
    resultado.replaceChildren(
      blocoJson(`cadeia = ${entrada}prompt | modelo | ${saida}`, 'json-ciclo http-mcp'),
      ...etapas.map(({ nome, tipo, valor, nota }) => {
        const [quem, descricao] = SOBRE[nome];
        return mensagem(
          quem,
          `${nome} → ${tipo}`,
          el('b', null, descricao),
          nota && el('div', { class: 'texto-sec' }, nota),
          blocoJson(valor),
        );
      }),
    );
    if (erro) {
      // With the model set to JSON, an error can only mean that the retriever is off, because the
      // retrieved answer comes from JSON.stringify and parses. Otherwise the model wrote text for
      // a JSON parser.
      const motivo =
        modelo.valor === 'json'
          ? 'Sem o retriever, o modelo não tem a política da loja, e respondeu em texto, embora o prompt pedisse JSON.'
          : 'O formato pedido no prompt e o parser precisam combinar.';
      resultado.append(
        aviso(
          `❌ ${erro}. ${motivo} Na prática, use with_structured_output, que pede ao provedor a saída no esquema certo.`,
        ),
      );
    } else if (!retriever.valor) {
      // Reached only with the text parser, since the JSON parser would already have failed on the
      // answer given without documents.
      resultado.append(
        aviso(
          'Sem o retriever, o modelo não tem a política da loja: a cadeia "funciona", mas a resposta não serve.',
        ),
      );
    }
  }
}
