/*
 * Runs `analisar` on ordinary, contaminated and constant samples to compare a score based on mean
 * and standard deviation with one based on median and MAD.
 */
import { describe, expect, it } from 'vitest';
import { amostra, analisar, BASE } from '../../../public/src/labs/math/anomalias';

describe('analisar', () => {
  it('não marca nada nas medições limpas', () => {
    const r = analisar(BASE);
    expect([r.media, r.mediana, r.mad, r.nClassico, r.nRobusto]).toEqual([51.75, 51.5, 2.5, 0, 0]);
    expect(r.desvio).toBeCloseTo(4.128, 3);
    expect([r.pontos.at(-1)?.z.toFixed(2), r.pontos.at(-1)?.zr.toFixed(2)]).toEqual(['2.00', '2.29']);
  });

  // Os outliers inflam o desvio e se escondem do critério clássico.
  it.each([
    [1, 70, [70], [70]],
    [2, 90, [93], [90, 93]],
    [3, 90, [], [90, 93, 96]],
    [6, 70, [], [76, 79, 82, 85]],
  ])('com %i outliers a partir de %i', (k, valor, classico, robusto) => {
    // Outliers start at `valor` and rise in steps of 3, so a row's lists show which ones each
    // criterion catches.
    const { pontos, nClassico, nRobusto } = analisar(amostra(k, valor));
    expect(pontos.filter((p) => p.classico).map((p) => p.x)).toEqual(classico);
    expect(pontos.filter((p) => p.robusto).map((p) => p.x)).toEqual(robusto);
    expect([nClassico, nRobusto]).toEqual([classico.length, robusto.length]);
  });

  it('sem variação, nenhum valor tem escore', () => {
    // The mean is 24 and the sample deviation √(7220 / 4) ≈ 42.49, so 100 scores 76 / 42.49 ≈
    // 1.79. The MAD is 0, and `zr` stays 0 instead of dividing by it.
    const maioria = analisar([5, 5, 5, 5, 100]);
    expect([maioria.mad, maioria.nClassico, maioria.nRobusto]).toEqual([0, 0, 0]);
    expect(maioria.pontos[4]).toMatchObject({ z: expect.closeTo(1.79, 2), zr: 0 });
    // Summing 0.1 three times rounds the mean off 0.1; that residue must not become a score.
    for (const { z, zr } of analisar([0.1, 0.1, 0.1]).pontos) expect([z, zr]).toEqual([0, 0]);
  });
});
