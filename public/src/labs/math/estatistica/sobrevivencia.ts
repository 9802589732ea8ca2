/** Um degrau da curva: no instante `t`, `eventos` dos `risco` ainda observados; `S` é a sobrevivência logo depois. */
export interface Degrau {
  t: number;
  risco: number;
  eventos: number;
  S: number;
}

/**
 * A curva de sobrevivência de Kaplan-Meier. Quem saiu da observação sem o evento (censurado) conta como em
 * risco até a saída: descartá-lo faria a sobrevivência parecer menor do que é.
 *
 * @example
 * kaplanMeier([1, 2, 2, 3], [true, true, false, true]); // S: 0.75, 0.5, 0
 */
export function kaplanMeier(tempos: readonly number[], eventos: readonly boolean[]): Degrau[] {
  const temposDeEvento = tempos.filter((_, i) => eventos[i]);
  const instantes = [...new Set(temposDeEvento)].sort((a, b) => a - b);
  let S = 1;
  return instantes.map((t) => {
    const risco = tempos.filter((tempo) => tempo >= t).length;
    const noInstante = temposDeEvento.filter((tempo) => tempo === t).length;
    S *= 1 - noInstante / risco;
    return { t, risco, eventos: noInstante, S };
  });
}

/** A sobrevivência no tempo t: a do último degrau até ali, e 1 antes do primeiro. */
export function sobrevivenciaEm(degraus: readonly Degrau[], t: number): number {
  return degraus.findLast((degrau) => degrau.t <= t)?.S ?? 1;
}
