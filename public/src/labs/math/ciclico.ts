export interface Ciclo {
  nome: string;
  periodo: number;
  min: number;
  max: number;
  rotulo(v: number): string;
}

const DIAS = ['seg', 'ter', 'qua', 'qui', 'sex', 'sáb', 'dom'];
const MESES = ['jan', 'fev', 'mar', 'abr', 'mai', 'jun', 'jul', 'ago', 'set', 'out', 'nov', 'dez'];

/** Os ciclos que o laboratório oferece, na ordem em que aparecem. */
export const CICLOS: Record<'hora' | 'semana' | 'mes', Ciclo> = {
  hora: { nome: 'hora do dia', periodo: 24, min: 0, max: 23, rotulo: (v) => `${v}h` },
  semana: { nome: 'dia da semana', periodo: 7, min: 0, max: 6, rotulo: (v) => DIAS[v]! },
  mes: { nome: 'mês', periodo: 12, min: 1, max: 12, rotulo: (v) => MESES[v - 1]! },
};

/**
 * O lugar de um valor no círculo do seu ciclo, a partir do topo e no sentido do relógio: o fim do ciclo fica
 * ao lado do começo.
 *
 * @example
 * pontoCiclico(6, 24); // { sen: 1, cos: 0 (quase), graus: 90 }
 */
export function pontoCiclico(valor: number, periodo: number): { sen: number; cos: number; graus: number } {
  const angulo = (2 * Math.PI * valor) / periodo;
  return { sen: Math.sin(angulo), cos: Math.cos(angulo), graus: (360 * valor) / periodo };
}

/**
 * A distância entre dois valores como números e como pontos do círculo.
 *
 * @example
 * distancias(23, 0, 24); // { linear: 23, circulo: 0.261… }
 */
export function distancias(a: number, b: number, periodo: number): { linear: number; circulo: number } {
  const pa = pontoCiclico(a, periodo);
  const pb = pontoCiclico(b, periodo);
  return { linear: Math.abs(a - b), circulo: Math.hypot(pa.sen - pb.sen, pa.cos - pb.cos) };
}
