import { media } from './comum';
import { criarRng } from './sorteio';

export { criarRng as mulberry32 };

/** Uma escolha de dois hiperparâmetros, ambos em [0, 1]. */
export interface Tentativa {
  x: number;
  y: number;
}

const sino = (distancia: number, largura: number) => Math.exp(-(distancia ** 2) / (2 * largura ** 2));

/**
 * A nota de validação de cada escolha. Quase tudo vem de x, numa crista estreita em torno de 0,63; y muda a
 * nota em menos de 0,02, como tantos hiperparâmetros na prática.
 *
 * @example
 * desempenho(0.63, 0.5); // 0.95, a maior nota
 */
export function desempenho(x: number, y: number): number {
  return 0.6 + 0.32 * sino(x - 0.63, 0.07) + 0.03 * sino(y - 0.5, 0.35);
}

/**
 * A busca em grade com orçamento para n testes: o centro de cada casa de um quadriculado. Quando n não é um
 * quadrado perfeito, sobram testes.
 */
export function pontosGrade(n: number): Tentativa[] {
  const k = Math.floor(Math.sqrt(n));
  const centros = Array.from({ length: k }, (_, i) => (i + 0.5) / k);
  return centros.flatMap((x) => centros.map((y) => ({ x, y })));
}

/** A busca aleatória com n testes. */
export function pontosAleatorios(n: number, semente: number): Tentativa[] {
  const rng = criarRng(semente);
  return Array.from({ length: n }, () => ({ x: rng(), y: rng() }));
}

/** O primeiro ponto com a maior nota; `null` sem pontos. */
function melhorDe(pontos: readonly Tentativa[]): (Tentativa & { nota: number }) | null {
  let melhor: (Tentativa & { nota: number }) | null = null;
  for (const { x, y } of pontos) {
    const nota = desempenho(x, y);
    if (!melhor || nota > melhor.nota) melhor = { x, y, nota };
  }
  return melhor;
}

/** Quantos valores diferentes há; a partir da nona casa decimal, a diferença é só arredondamento. */
const distintos = (valores: readonly number[]) => new Set(valores.map((v) => v.toFixed(9))).size;

/** O que uma busca experimentou e o melhor que achou. */
export function resumo(pontos: readonly Tentativa[]) {
  return {
    n: pontos.length,
    distintosX: distintos(pontos.map((p) => p.x)),
    distintosY: distintos(pontos.map((p) => p.y)),
    melhor: melhorDe(pontos),
  };
}

/**
 * A grade contra a busca aleatória com o mesmo orçamento, em muitas sementes: uma só pode dar sorte. A
 * aleatória costuma ganhar porque testa um x novo a cada vez, e a grade repete os mesmos poucos.
 *
 * @example
 * compararMetodos(9, 200); // grade 0.687…, mediaAleatoria 0.867…, vitorias 187
 */
export function compararMetodos(n: number, sementes: number) {
  const grade = melhorDe(pontosGrade(n))!.nota;
  const notas = Array.from({ length: sementes }, (_, i) => melhorDe(pontosAleatorios(n, i + 1))!.nota);
  return {
    grade,
    mediaAleatoria: media(notas),
    vitorias: notas.filter((nota) => nota > grade).length,
    sementes,
  };
}
