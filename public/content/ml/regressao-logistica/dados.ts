import { logLoss } from '../../../src/labs/math/classificacao';
import { ajusteLinear, sigmoide } from '../../../src/labs/math/regressao';

/** Os exemplos do artigo e os modelos ajustados a eles. Texto e figuras leem daqui. */

type Exemplo = readonly [x: number, y: 0 | 1];

const PASSARAM = [3, 4, 5, 5.5, 6, 6.5, 7, 7.5];

/** Quinze alunos, um a cada meia hora de estudo, e se cada um passou. */
export const alunos = Array.from({ length: 15 }, (_, i): Exemplo => {
  const horas = (i + 1) / 2;
  return [horas, PASSARAM.includes(horas) ? 1 : 0];
});

const retaPor = (exemplos: readonly Exemplo[]) => {
  const { a, b } = ajusteLinear(exemplos.map(([x, y]) => ({ x, y })))!;
  return (x: number) => a * x + b;
};

export const retaDosAlunos = retaPor(alunos);
/** A mesma reta, com mais um aluno que estudou 20 horas e passou. */
export const retaComDistante = retaPor([...alunos, [20, 1]]);

/**
 * A regressão logística com uma feature, pelo método de Newton. Como no scikit-learn, `c` é o inverso da força da
 * regularização, que não toca no intercepto; sem ele, não há regularização.
 */
export function ajusteLogistico(exemplos: readonly Exemplo[], c = Number.POSITIVE_INFINITY) {
  let [w, b] = [0, 0];
  for (let passo = 0; passo < 50; passo++) {
    let [gw, gb] = [w / c, 0];
    let [hww, hwb, hbb] = [1 / c, 0, 0];
    for (const [x, y] of exemplos) {
      const p = sigmoide(w * x + b);
      const inclinacao = p * (1 - p);
      gw += (p - y) * x;
      gb += p - y;
      hww += inclinacao * x * x;
      hwb += inclinacao * x;
      hbb += inclinacao;
    }
    const determinante = hww * hbb - hwb ** 2;
    w -= (hbb * gw - hwb * gb) / determinante;
    b -= (hww * gb - hwb * gw) / determinante;
  }
  return { w, b, prever: (x: number) => sigmoide(w * x + b) };
}

/** Seis alunos misturados, para o passo do gradiente feito à mão. */
export const seis: readonly Exemplo[] = [
  [1, 0],
  [2, 0],
  [3, 1],
  [4, 0],
  [5, 1],
  [6, 1],
];

/** Onde o gradiente descendente está depois de tantos passos, a partir de w = b = 0. */
export function descer(passos: number, taxa = 0.1) {
  let [w, b] = [0, 0];
  const prever = () => seis.map(([x]) => sigmoide(w * x + b));
  for (let passo = 0; passo < passos; passo++) {
    let [gw, gb] = [0, 0];
    prever().forEach((p, i) => {
      const [x, y] = seis[i]!;
      gw += ((p - y) * x) / seis.length;
      gb += (p - y) / seis.length;
    });
    w -= taxa * gw;
    b -= taxa * gb;
  }
  const custo = logLoss(
    seis.map(([, y]) => y),
    prever(),
  );
  return { w, b, custo };
}

/** Seis alunos que um corte em 3,5 horas separa sem erro. */
export const separaveis: readonly Exemplo[] = [
  [1, 0],
  [2, 0],
  [3, 0],
  [4, 1],
  [5, 1],
  [6, 1],
];

/** Quanto custa cada erro de um detector de fraude, em R$. */
export const BLOQUEAR_BOA = 20;
export const DEIXAR_FRAUDE = 80;
export const limiarDaFraude = BLOQUEAR_BOA / (BLOQUEAR_BOA + DEIXAR_FRAUDE);
