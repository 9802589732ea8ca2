import type { Marcacao, Progresso, RegistroSimulado } from './tipos';

const CHAVE = 'trevamo:progresso:v1';
export const MAX_SIMULADOS = 20;

type Mapa<T> = Record<string, T>;

/** O registro guardado; os nomes dos campos são os do arquivo exportado. */
interface Estado {
  vistos: Mapa<true>;
  concluidos: Mapa<number>;
  rever: Mapa<number>;
  resolvidos: Mapa<true>;
  rascunhos: Mapa<string>;
  questoes: Mapa<{ acertou: boolean }>;
  simulados: RegistroSimulado[];
  ultimo: string | null;
}

type Armazenamento = Pick<Storage, 'getItem' | 'setItem'>;

/**
 * Guarda o que o curso lembra do estudante, inteiro, a cada mudança. Sem armazenamento (ou com ele cheio),
 * continua funcionando na memória e tenta de novo na mudança seguinte.
 *
 * O curso pode estar aberto em várias abas: antes de mudar ou listar algo, cada uma toma o que as outras
 * gravaram. O menu lista as marcas a cada troca de tela, e com isso a aba inteira fica em dia.
 */
export function criarProgresso(
  storage: Armazenamento | null = armazenamentoDaPagina(),
  relogio: () => number = Date.now,
): Progresso {
  let estado = lerEstado({});
  /** O último texto que esta aba leu ou gravou: se há outro no lugar, foi outra aba que escreveu. */
  let conhecido: string | null = null;
  /** Há mudanças que o armazenamento recusou e que só existem nesta aba. */
  let soNaMemoria = false;

  function atualizar(): void {
    const texto = tentar(() => storage?.getItem(CHAVE));
    if (!texto || texto === conhecido) return;
    conhecido = texto;
    const gravado = tentar((): unknown => JSON.parse(texto));
    if (!ehRegistro(gravado)) return;
    estado = soNaMemoria ? juntar(estado, lerEstado(gravado)) : lerEstado(gravado);
  }

  function mudar(mudanca: () => void): void {
    atualizar();
    mudanca();
    const texto = JSON.stringify(estado);
    try {
      storage?.setItem(CHAVE, texto);
      conhecido = texto;
      soNaMemoria = !storage;
    } catch {
      soNaMemoria = true;
    }
  }

  /** Inverte o que esta aba mostrava ao estudante, mesmo que outra já tenha feito a mesma mudança. */
  function alternar(campo: 'concluidos' | 'rever', id: string): boolean {
    const marcar = !(id in estado[campo]);
    mudar(() => {
      if (marcar) estado[campo][id] ??= relogio();
      else delete estado[campo][id];
    });
    return marcar;
  }

  function listar(campo: 'concluidos' | 'rever'): Marcacao[] {
    atualizar();
    return Object.entries(estado[campo])
      .map(([id, em]) => ({ id, em }))
      .sort((a, b) => b.em - a.em);
  }

  atualizar();

  return {
    alternarConcluido: (id) => alternar('concluidos', id),
    concluido: (id) => id in estado.concluidos,
    listaConcluidos: () => listar('concluidos'),
    alternarRever: (id) => alternar('rever', id),
    paraRever: (id) => id in estado.rever,
    listaRever: () => listar('rever'),
    marcarVisto: (id) =>
      mudar(() => {
        estado.vistos[id] = true;
        estado.ultimo = id;
      }),
    visto: (id) => id in estado.vistos,
    ultimoVisto: () => estado.ultimo,
    marcarResolvido: (id) =>
      mudar(() => {
        estado.resolvidos[id] = true;
      }),
    resolvido: (id) => id in estado.resolvidos,
    salvarRascunho: (id, codigo) =>
      mudar(() => {
        estado.rascunhos[id] = codigo;
      }),
    rascunho: (id) => estado.rascunhos[id] ?? null,
    responderQuestao: (id, acertou) =>
      mudar(() => {
        estado.questoes[id] = { acertou };
      }),
    questao: (id) => estado.questoes[id] ?? null,
    registrarSimulado: (resultado) =>
      mudar(() => {
        estado.simulados = [resultado, ...estado.simulados].slice(0, MAX_SIMULADOS);
      }),
    simulados: () => estado.simulados,
    guardado: () => !soNaMemoria,
    exportar() {
      atualizar();
      return JSON.stringify({ app: CHAVE, exportadoEm: relogio(), estado });
    },
    importar(texto) {
      const arquivo: unknown = JSON.parse(texto);
      if (!ehRegistro(arquivo) || arquivo.app !== CHAVE || !ehRegistro(arquivo.estado)) {
        throw new Error('Este arquivo não é um progresso deste curso.');
      }
      const importado = lerEstado(arquivo.estado);
      let antes = 0;
      mudar(() => {
        antes = Object.keys(estado.concluidos).length;
        estado = juntar(estado, importado);
      });
      return Object.keys(estado.concluidos).length - antes;
    },
  };
}

function armazenamentoDaPagina(): Armazenamento | null {
  // Com os dados do site bloqueados, só ler a propriedade já é um erro.
  return tentar(() => window.localStorage) ?? null;
}

function tentar<T>(operacao: () => T): T | undefined {
  try {
    return operacao();
  } catch {
    return undefined;
  }
}

/** Soma `outro` a `atual` sem apagar nada: onde os dois têm o mesmo id, vale o atual, ou a marca mais antiga. */
function juntar(atual: Estado, outro: Estado): Estado {
  const conhecidos = new Set(atual.simulados.map((s) => JSON.stringify(s)));
  const novos = outro.simulados.filter((s) => !conhecidos.has(JSON.stringify(s)));
  return {
    ...atual,
    vistos: { ...outro.vistos, ...atual.vistos },
    concluidos: juntarMarcas(atual.concluidos, outro.concluidos),
    rever: juntarMarcas(atual.rever, outro.rever),
    resolvidos: { ...outro.resolvidos, ...atual.resolvidos },
    rascunhos: { ...outro.rascunhos, ...atual.rascunhos },
    questoes: { ...outro.questoes, ...atual.questoes },
    simulados: [...atual.simulados, ...novos].slice(0, MAX_SIMULADOS),
    ultimo: atual.ultimo ?? outro.ultimo,
  };
}

function juntarMarcas(atual: Mapa<number>, outro: Mapa<number>): Mapa<number> {
  const junto = { ...atual };
  for (const [id, em] of Object.entries(outro)) junto[id] = Math.min(em, atual[id] ?? em);
  return junto;
}

/**
 * Um estado completo a partir do que estava gravado ou num arquivo. O que falta começa vazio e o que tem outra
 * forma fica de fora; campos que esta versão não conhece são levados adiante.
 */
function lerEstado(campos: Record<string, unknown>): Estado {
  return {
    ...campos,
    vistos: lerMapa(campos.vistos, ehVerdadeiro),
    concluidos: lerMapa(campos.concluidos, ehInstante),
    rever: lerMapa(campos.rever, ehInstante),
    resolvidos: lerMapa(campos.resolvidos, ehVerdadeiro),
    rascunhos: lerMapa(campos.rascunhos, ehTexto),
    questoes: lerMapa(campos.questoes, ehResposta),
    simulados: Array.isArray(campos.simulados) ? campos.simulados.filter(ehSimulado) : [],
    ultimo: ehTexto(campos.ultimo) ? campos.ultimo : null,
  };
}

function lerMapa<T>(bruto: unknown, serve: (valor: unknown) => valor is T): Mapa<T> {
  const mapa: Mapa<T> = {};
  for (const [id, valor] of Object.entries(ehRegistro(bruto) ? bruto : {})) {
    // Nomes que todo objeto já tem, como "__proto__", não são ids do curso e estragariam o mapa.
    if (!(id in Object.prototype) && serve(valor)) mapa[id] = valor;
  }
  return mapa;
}

const ehRegistro = (valor: unknown): valor is Record<string, unknown> =>
  typeof valor === 'object' && valor !== null && !Array.isArray(valor);
const ehVerdadeiro = (valor: unknown): valor is true => valor === true;
const ehNumero = (valor: unknown): valor is number => Number.isFinite(valor);
/** Um instante que `Date` consegue mostrar. */
const ehInstante = (valor: unknown): valor is number =>
  ehNumero(valor) && !Number.isNaN(new Date(valor).getTime());
const ehTexto = (valor: unknown): valor is string => typeof valor === 'string';
const ehData = (valor: unknown): valor is string => ehTexto(valor) && !Number.isNaN(Date.parse(valor));
const ehResposta = (valor: unknown): valor is { acertou: boolean } =>
  ehRegistro(valor) && typeof valor.acertou === 'boolean';

function ehSimulado(valor: unknown): valor is RegistroSimulado {
  if (!ehRegistro(valor)) return false;
  const { data, acertos, total, pct, segundos, escopo } = valor;
  return (
    ehData(data) &&
    ehTexto(escopo) &&
    [acertos, total].every(ehNumero) &&
    [pct, segundos].every((n) => n === undefined || ehNumero(n))
  );
}
