import { type Esquema, validarEsquema } from './llm';

// ---------------------------------------------------------------- ferramentas

export interface Ferramenta {
  esquema: Esquema;
  /** Pode falhar com um erro: o texto dele chega ao modelo como resultado. */
  executar(args: Record<string, unknown>): string;
}

export type Ferramentas = Readonly<Record<string, Ferramenta>>;

/** O pedido de uma ferramenta. Os argumentos são o JSON que o modelo escreveu, ainda sem conferir. */
export interface Chamada {
  id: string;
  nome: string;
  argumentos: string;
}

/** O valor que o registro guarda sob este nome; o que todo objeto herda, como "constructor", não conta. */
const proprio = <R extends object, Nome extends keyof R>(registro: R, nome: Nome): R[Nome] | undefined =>
  Object.hasOwn(registro, nome) ? registro[nome] : undefined;

type Conferida = { ok: true; args: Record<string, unknown> } | { ok: false; erro: string };

/**
 * Confere uma chamada antes de executá-la: a ferramenta existe, os argumentos são JSON e seguem o esquema.
 *
 * @example
 * validarChamada({ nome: 'clima', argumentos: '{}' }, {}); // { ok: false, erro: 'ferramenta desconhecida: clima' }
 */
export function validarChamada(
  { nome, argumentos }: Pick<Chamada, 'nome' | 'argumentos'>,
  ferramentas: Ferramentas,
): Conferida {
  const ferramenta = proprio(ferramentas, nome);
  if (!ferramenta) return { ok: false, erro: `ferramenta desconhecida: ${nome}` };
  let args: Record<string, unknown>;
  try {
    args = JSON.parse(argumentos);
  } catch {
    return { ok: false, erro: `argumentos não são JSON válido: ${argumentos}` };
  }
  const erros = validarEsquema(args, ferramenta.esquema);
  return erros.length ? { ok: false, erro: erros.join('; ') } : { ok: true, args };
}

// ---------------------------------------------------------------- o laço do agente

export type Resultado = { id: string; resultado: string } | { id: string; erro: string };

/** O que acontece numa conversa: o modelo pede ferramentas, os resultados voltam, o modelo responde. */
export type Evento =
  | { tipo: 'pedido'; chamadas: readonly Chamada[] }
  | { tipo: 'resultados'; resultados: readonly Resultado[] }
  | { tipo: 'resposta'; texto: string };

/** Decide o próximo passo a partir de tudo o que já aconteceu. */
export type Modelo = (
  trace: readonly Evento[],
) => { tipo: 'resposta'; texto: string } | { tipo: 'ferramentas'; chamadas: readonly Chamada[] };

function executarChamada(chamada: Chamada, ferramentas: Ferramentas): Resultado {
  const { id, nome } = chamada;
  const conferida = validarChamada(chamada, ferramentas);
  if (!conferida.ok) return { id, erro: conferida.erro };
  try {
    return { id, resultado: ferramentas[nome]!.executar(conferida.args) };
  } catch (erro) {
    return { id, erro: (erro as Error).message };
  }
}

/**
 * O laço de um agente: chama o modelo, executa o que ele pede e lhe devolve os resultados, até ele responder
 * ou até `maxPassos` chamadas do modelo. Uma ferramenta que falha não para o laço: o modelo vê o erro e decide.
 */
export function rodarAgente(
  modelo: Modelo,
  ferramentas: Ferramentas,
  maxPassos: number,
): { trace: Evento[]; motivo: 'resposta' | 'limite' } {
  const trace: Evento[] = [];
  for (let passo = 0; passo < maxPassos; passo++) {
    const decisao = modelo(trace);
    if (decisao.tipo === 'resposta') {
      trace.push({ tipo: 'resposta', texto: decisao.texto });
      return { trace, motivo: 'resposta' };
    }
    const { chamadas } = decisao;
    trace.push({ tipo: 'pedido', chamadas });
    trace.push({ tipo: 'resultados', resultados: chamadas.map((c) => executarChamada(c, ferramentas)) });
  }
  return { trace, motivo: 'limite' };
}

/**
 * Um modelo de mentira, que segue um roteiro: faz os pedidos na ordem e depois responde, sabendo se alguma
 * ferramenta falhou.
 */
export function modeloDeRoteiro(
  pedidos: readonly (readonly Chamada[])[],
  responder: (houveErro: boolean) => string,
): Modelo {
  return (trace) => {
    const chamadas = pedidos[trace.filter(({ tipo }) => tipo === 'pedido').length];
    if (chamadas) return { tipo: 'ferramentas', chamadas };
    const resultados = trace.flatMap((evento) => (evento.tipo === 'resultados' ? evento.resultados : []));
    return { tipo: 'resposta', texto: responder(resultados.some((r) => 'erro' in r)) };
  };
}

// ---------------------------------------------------------------- JSON-RPC

type IdJsonRpc = string | number | null;

/**
 * Um pedido JSON-RPC 2.0 ou, sem `id`, uma notificação, que não espera resposta.
 *
 * @example
 * mensagemJsonRpc('tools/list', {}, 2); // { jsonrpc: '2.0', id: 2, method: 'tools/list', params: {} }
 */
export function mensagemJsonRpc(metodo: string, params: object, id?: IdJsonRpc) {
  return { jsonrpc: '2.0', ...(id !== undefined && { id }), method: metodo, params };
}

export function respostaJsonRpc(id: IdJsonRpc, resultado: unknown) {
  return { jsonrpc: '2.0', id, result: resultado };
}

export function erroJsonRpc(id: IdJsonRpc, codigo: number, mensagem: string) {
  return { jsonrpc: '2.0', id, error: { code: codigo, message: mensagem } };
}

// ---------------------------------------------------------------- grafo de estado

/** As chaves do estado que são listas e crescem; as outras são trocadas a cada atualização. */
export type Reducers<E> = { readonly [Chave in keyof E]?: 'adicionar' };

/**
 * Junta ao estado o que um nó devolveu, sem mudar o estado anterior.
 *
 * @example
 * aplicarAtualizacao({ total: 1, itens: ['a'] }, { total: 2, itens: ['b'] }, { itens: 'adicionar' });
 * // { total: 2, itens: ['a', 'b'] }
 */
export function aplicarAtualizacao<E extends object>(
  estado: E,
  atualizacao: Partial<E>,
  reducers: Reducers<E> = {},
): E {
  const novo = { ...estado, ...atualizacao };
  for (const chave of Object.keys(atualizacao) as (keyof E)[]) {
    if (proprio(reducers, chave) !== 'adicionar') continue;
    const atual = (proprio(estado, chave) ?? []) as unknown[];
    novo[chave] = [...atual, ...(atualizacao[chave] as unknown[])] as E[keyof E];
  }
  return novo;
}

/** Um grafo cujos nós leem o estado e devolvem o que muda nele. "END" termina a execução e não é um nó. */
export interface Grafo<E extends object, No extends string = string> {
  inicio: No | 'END';
  nos: Record<No, (estado: E) => Partial<E>>;
  arestas?: { readonly [Origem in No]?: No | 'END' };
  /** Escolhem o próximo nó pelo estado; valem antes das arestas fixas. */
  condicionais?: { readonly [Origem in No]?: (estado: E) => No | 'END' };
  reducers?: Reducers<E>;
}

/** O estado logo depois que um nó rodou: um checkpoint, de onde se pode retomar. */
export interface PassoGrafo<E, No> {
  no: No;
  estado: E;
}

export type ExecucaoGrafo<E, No> = { estados: PassoGrafo<E, No>[]; estado: E } & (
  | { fim: 'END' }
  | { fim: 'interrompido' | 'limite'; proximo: No }
);

/**
 * Roda o grafo até "END", até um nó de `interromperAntes` ou até `maxPassos` nós. Para seguir depois de uma
 * pausa, rode de novo a partir de `proximo` e do estado devolvido, com `retomar`: só o primeiro nó passa sem
 * pausar.
 */
export function executarGrafo<E extends object, No extends string>(
  grafo: Grafo<E, No>,
  estadoInicial: E,
  opcoes: { maxPassos?: number; interromperAntes?: readonly No[]; retomar?: boolean } = {},
): ExecucaoGrafo<E, No> {
  const { maxPassos = 25, interromperAntes = [], retomar = false } = opcoes;
  const estados: PassoGrafo<E, No>[] = [];
  let estado = estadoInicial;
  let no = grafo.inicio;
  while (no !== 'END') {
    if (estados.length >= maxPassos) return { estados, estado, fim: 'limite', proximo: no };
    const liberado = retomar && estados.length === 0;
    if (interromperAntes.includes(no) && !liberado) {
      return { estados, estado, fim: 'interrompido', proximo: no };
    }
    estado = aplicarAtualizacao(estado, grafo.nos[no](estado), grafo.reducers);
    estados.push({ no, estado });
    no = proximoNo(grafo, no, estado);
  }
  return { estados, estado, fim: 'END' };
}

function proximoNo<E extends object, No extends string>(
  { nos, arestas = {}, condicionais = {} }: Grafo<E, No>,
  no: No,
  estado: E,
): No | 'END' {
  const escolher = proprio(condicionais, no);
  const proximo: No | 'END' | undefined = escolher ? escolher(estado) : proprio(arestas, no);
  if (proximo === 'END' || (proximo && Object.hasOwn(nos, proximo))) return proximo;
  throw new Error(`Depois do nó "${no}", o grafo não tem para onde ir: ${proximo}.`);
}
