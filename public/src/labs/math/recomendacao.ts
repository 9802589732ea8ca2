import { cosseno, mediaExata, soma } from './comum';

/** Filtragem colaborativa: prever uma nota a partir das notas de quem é parecido. */

/** Notas de usuários (linhas) para itens (colunas); `null` é o que ainda não foi avaliado. */
export type Notas = readonly (readonly (number | null)[])[];

/** `centrada` desconta a média de cada um, para que notas altas por hábito não pareçam gosto em comum. */
export type ModoSimilaridade = 'centrada' | 'cosseno';

/** Uma linha comparada com a do alvo. */
export interface Candidato {
  indice: number;
  similaridade: number;
  /** Quantas colunas os dois avaliaram. */
  comuns: number;
  /** A nota na coluna que se quer prever. */
  nota: number | null;
  media: number;
}

export type Vizinho = Candidato & { nota: number };

export const USUARIOS = ['Ana', 'Bia', 'Caio', 'Duda', 'Edu'];
export const ITENS = ['Duna', 'Matrix', 'Blade R.', 'Alien', 'Titanic', 'Emma'];
export const MATRIZ: Notas = [
  [5, 3, 4, null, 1, null],
  [4, null, 5, 4, 2, 1],
  [1, 2, null, 1, 5, 4],
  [5, 3, 5, null, null, 2],
  [null, 1, 2, 2, 4, 5],
];

/** Troca linhas por colunas. */
export function transpor<T>(m: readonly (readonly T[])[]): T[][] {
  return m[0]!.map((_, j) => m.map((linha) => linha[j]!));
}

/** A média das notas presentes; 0 para quem não avaliou nada. */
function mediaDaLinha(linha: Notas[number]): number {
  return mediaExata(linha.filter((nota) => nota !== null)) || 0;
}

/**
 * O cosseno do ângulo entre duas linhas, sobre as colunas que as duas avaliaram: 1 é a mesma direção de
 * gosto e, no modo centrado, −1 é o gosto oposto. Sem nada em comum, 0.
 *
 * @example
 * similaridade(MATRIZ, 0, 3); // { valor: 0.898…, comuns: 3 }: Ana e Duda
 */
export function similaridade(
  m: Notas,
  a: number,
  b: number,
  modo: ModoSimilaridade = 'centrada',
): { valor: number; comuns: number } {
  const centroA = modo === 'centrada' ? mediaDaLinha(m[a]!) : 0;
  const centroB = modo === 'centrada' ? mediaDaLinha(m[b]!) : 0;
  const xs: number[] = [];
  const ys: number[] = [];
  m[a]!.forEach((notaA, coluna) => {
    const notaB = m[b]![coluna] ?? null;
    if (notaA === null || notaB === null) return;
    xs.push(notaA - centroA);
    ys.push(notaB - centroB);
  });
  const valor = cosseno(xs, ys);
  // Um zero que a conta errou na última casa não é semelhança nenhuma.
  return { valor: Math.abs(valor) < 1e-12 ? 0 : valor, comuns: xs.length };
}

/**
 * Prevê a nota do usuário u para o item i pela média das notas dos k vizinhos mais parecidos, cada um pesando
 * pela sua similaridade. Os vizinhos são outros usuários ou, com `base: 'item'`, outros itens; só serve quem
 * tem similaridade positiva e nota ali. Sem nenhum, a previsão é a média do próprio alvo.
 *
 * Se a célula já tem nota, ela fica escondida durante a conta. A previsão pode passar de 1 ou de 5.
 *
 * @example
 * prever(MATRIZ, 0, 5).previsao; // 1.29: Ana não deve gostar de Emma
 */
export function prever(
  matriz: Notas,
  u: number,
  i: number,
  {
    k = 2,
    modo = 'centrada',
    base = 'usuario',
  }: { k?: number; modo?: ModoSimilaridade; base?: 'usuario' | 'item' } = {},
): {
  previsao: number;
  mediaAlvo: number;
  vizinhos: Vizinho[];
  candidatos: Candidato[];
  semVizinhos: boolean;
  real: number | null;
} {
  const escondida = matriz.map((linha, a) => linha.map((nota, b) => (a === u && b === i ? null : nota)));
  const porItem = base === 'item';
  const notas = porItem ? transpor(escondida) : escondida;
  const [alvo, coluna] = porItem ? [i, u] : [u, i];

  const candidatos = notas
    .map((linha, indice): Candidato => {
      const { valor, comuns } = similaridade(notas, alvo, indice, modo);
      return { indice, similaridade: valor, comuns, nota: linha[coluna] ?? null, media: mediaDaLinha(linha) };
    })
    .filter(({ indice }) => indice !== alvo);
  const vizinhos = candidatos
    .filter((c): c is Vizinho => c.nota !== null && c.similaridade > 0)
    .sort((a, b) => b.similaridade - a.similaridade)
    .slice(0, k);

  const mediaAlvo = mediaDaLinha(notas[alvo]!);
  const semVizinhos = vizinhos.length === 0;
  return {
    previsao: semVizinhos ? mediaAlvo : mediaPonderada(vizinhos, mediaAlvo, modo),
    mediaAlvo,
    vizinhos,
    candidatos,
    semVizinhos,
    real: matriz[u]![i] ?? null,
  };
}

/** No modo centrado, a média é do quanto cada vizinho gostou acima ou abaixo do seu costume. */
function mediaPonderada(vizinhos: readonly Vizinho[], mediaAlvo: number, modo: ModoSimilaridade): number {
  const pesos = soma(vizinhos.map((v) => v.similaridade));
  if (modo === 'cosseno') return soma(vizinhos.map((v) => v.similaridade * v.nota)) / pesos;
  return mediaAlvo + soma(vizinhos.map((v) => v.similaridade * (v.nota - v.media))) / pesos;
}
