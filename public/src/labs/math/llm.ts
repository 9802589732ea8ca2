import { cosseno, norma, quociente, soma, type Vetor } from './comum';

export { cosseno };

// ---------------------------------------------------------------- o próximo token

/**
 * De notas (logits) a probabilidades. Uma temperatura baixa concentra a chance nos favoritos e uma alta a
 * espalha; em 0, só o primeiro dos mais bem cotados pode sair.
 *
 * @example
 * softmaxTemperatura([1, 3, 3], 0); // [0, 1, 0]
 */
export function softmaxTemperatura(logits: readonly number[], temperatura: number): number[] {
  const maior = Math.max(...logits);
  if (temperatura <= 0) {
    const favorito = logits.indexOf(maior);
    return logits.map((_, i) => (i === favorito ? 1 : 0));
  }
  // Descontar o maior não muda o resultado e impede que a exponencial estoure.
  const pesos = logits.map((z) => Math.exp((z - maior) / temperatura));
  const total = soma(pesos);
  return pesos.map((peso) => peso / total);
}

/** Os índices do mais provável ao menos provável; no empate, o de menor índice vem antes. */
function doMaisProvavel(probs: readonly number[]): number[] {
  return probs.map((_, i) => i).sort((a, b) => probs[b]! - probs[a]!);
}

/** Quem fica divide entre si toda a probabilidade; os outros ficam com zero. */
function renormalizar(probs: readonly number[], mantidos: readonly boolean[]): number[] {
  const total = soma(probs.filter((_, i) => mantidos[i]));
  return probs.map((p, i) => (mantidos[i] ? p / total : 0));
}

/**
 * Só os k mais prováveis continuam na disputa.
 *
 * @example
 * topK([0.5, 0.3, 0.2], 2); // [0.625, 0.375, 0]
 */
export function topK(probs: readonly number[], k: number): number[] {
  const ficam = new Set(doMaisProvavel(probs).slice(0, k));
  return renormalizar(
    probs,
    probs.map((_, i) => ficam.has(i)),
  );
}

/**
 * Só continuam na disputa os mais prováveis que, juntos, chegam à probabilidade p; ao menos um fica.
 *
 * @example
 * topP([0.5, 0.3, 0.2], 0.8); // { mantidos: [true, true, false], probs: [0.625, 0.375, 0] }
 */
export function topP(probs: readonly number[], p: number): { mantidos: boolean[]; probs: number[] } {
  const mantidos = probs.map(() => false);
  let acumulada = 0;
  for (const i of doMaisProvavel(probs)) {
    mantidos[i] = true;
    acumulada += probs[i]!;
    // A folga perdoa o arredondamento: 0,5 + 0,2 + 0,1 fica um nada abaixo de 0,8.
    if (acumulada >= p - 1e-12) break;
  }
  return { mantidos, probs: renormalizar(probs, mantidos) };
}

/** Quantos tokens um texto deve ocupar, a cerca de quatro caracteres por token. */
export function contarTokensAprox(texto: string): number {
  return Math.ceil(texto.length / 4);
}

// ---------------------------------------------------------------- vetores

/**
 * O vetor de tamanho 1 na mesma direção; um vetor nulo continua nulo.
 *
 * @example
 * normalizar([3, 4]); // [0.6, 0.8]
 */
export function normalizar(v: Vetor): number[] {
  const tamanho = norma(v);
  return v.map((x) => quociente(x, tamanho));
}

/** Cada passo das duas comparações entre uma consulta `q` e um vetor `v`: pelo ângulo e pela distância. */
export interface PassosComparacao {
  produtos: number[];
  /** O produto escalar. */
  produto: number;
  normaQ: number;
  normaV: number;
  cosseno: number;
  /** Em graus; `null` quando um dos vetores é nulo. */
  angulo: number | null;
  diferencas: number[];
  quadrados: number[];
  somaQuadrados: number;
  distancia: number;
}

export function passosComparacao(q: Vetor, v: Vetor): PassosComparacao {
  const produtos = q.map((x, i) => x * v[i]!);
  const [normaQ, normaV] = [norma(q), norma(v)];
  const cos = cosseno(q, v);
  const diferencas = q.map((x, i) => x - v[i]!);
  const quadrados = diferencas.map((d) => d * d);
  const somaQuadrados = soma(quadrados);
  return {
    produtos,
    produto: soma(produtos),
    normaQ,
    normaV,
    cosseno: cos,
    // O arredondamento pode levar o cosseno um nada além de 1, onde o arco não existe.
    angulo: normaQ && normaV ? (Math.acos(Math.min(1, Math.max(-1, cos))) * 180) / Math.PI : null,
    diferencas,
    quadrados,
    somaQuadrados,
    distancia: Math.sqrt(somaQuadrados),
  };
}

// ---------------------------------------------------------------- respostas em JSON

type TipoJson = 'null' | 'boolean' | 'integer' | 'number' | 'string' | 'array' | 'object';

/** A parte do JSON Schema que os laboratórios usam. Um esquema vazio aceita qualquer valor. */
export interface Esquema {
  /** `number` aceita também um inteiro. */
  type?: TipoJson;
  enum?: readonly (string | number | boolean | null)[];
  /** Os limites fazem parte da faixa. */
  minimum?: number;
  maximum?: number;
  items?: Esquema;
  properties?: Readonly<Record<string, Esquema>>;
  required?: readonly string[];
  /** Com `false`, só vale o que está em `properties`. */
  additionalProperties?: boolean;
}

function tipoDe(valor: unknown): TipoJson {
  if (valor === null) return 'null';
  if (Array.isArray(valor)) return 'array';
  if (typeof valor === 'number') return Number.isInteger(valor) ? 'integer' : 'number';
  return typeof valor as 'boolean' | 'string' | 'object';
}

/**
 * Confere um valor lido de JSON contra um esquema. Devolve os erros em frases para o estudante; nenhum quando
 * o valor serve. `caminho` é onde o valor está dentro da resposta.
 *
 * @example
 * validarEsquema({ urgencia: 7 }, { properties: { urgencia: { type: 'integer', maximum: 5 } } });
 * // ['urgencia: 7 é maior que 5']
 */
export function validarEsquema(valor: unknown, esquema: Esquema, caminho = ''): string[] {
  const nome = caminho || 'resposta';
  const tipo = tipoDe(valor);
  const esperado = esquema.type;
  if (esperado && esperado !== tipo && !(esperado === 'number' && tipo === 'integer')) {
    return [`${nome}: esperado ${esperado}, veio ${tipo}`];
  }

  const erros: string[] = [];
  const { enum: permitidos, minimum, maximum } = esquema;
  if (permitidos && !(permitidos as readonly unknown[]).includes(valor)) {
    erros.push(`${nome}: ${JSON.stringify(valor)} não está em ${permitidos.map(String).join(', ')}`);
  }
  if (typeof valor === 'number') {
    if (minimum !== undefined && valor < minimum) erros.push(`${nome}: ${valor} é menor que ${minimum}`);
    if (maximum !== undefined && valor > maximum) erros.push(`${nome}: ${valor} é maior que ${maximum}`);
  }
  if (Array.isArray(valor)) {
    const { items } = esquema;
    return items
      ? erros.concat(valor.flatMap((item, i) => validarEsquema(item, items, `${caminho}[${i}]`)))
      : erros;
  }
  return tipo === 'object' ? erros.concat(validarCampos(valor as object, esquema, caminho)) : erros;
}

function validarCampos(objeto: object, esquema: Esquema, caminho: string): string[] {
  const { properties = {}, required = [], additionalProperties } = esquema;
  const caminhoDe = (campo: string) => (caminho ? `${caminho}.${campo}` : campo);
  // Todo objeto herda nomes como "constructor": só conta o que é dele mesmo.
  const faltam = required.filter((campo) => !Object.hasOwn(objeto, campo));
  return [
    ...faltam.map((campo) => `${caminhoDe(campo)}: campo obrigatório ausente`),
    ...Object.entries(objeto).flatMap(([campo, valor]) => {
      if (Object.hasOwn(properties, campo)) {
        return validarEsquema(valor, properties[campo]!, caminhoDe(campo));
      }
      return additionalProperties === false ? [`${caminhoDe(campo)}: campo não permitido`] : [];
    }),
  ];
}
