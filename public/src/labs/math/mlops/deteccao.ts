import { soma } from '../comum';
import { sortearNormal } from '../sorteio';
import { guardarSorteios } from './fita';

const sorteiosDaNormal = guardarSorteios((rng) => () => sortearNormal(rng));

/**
 * Dois jeitos de vigiar a nota média diária de um modelo, já padronizada, quando a média salta `salto` desvios. O
 * Shewhart alarma no dia que passa de `limite`. O CUSUM soma o que cada dia passa de `k`, para cima e para baixo,
 * e alarma quando uma das somas passa de `h`.
 *
 * Para cada um, os dias até alarmar, em média, e quantas vezes por ano alarma sem que nada tenha mudado.
 *
 * @example
 * const { shewhart, cusum } = cusumShewhart({ salto: 1 });
 * shewhart.atraso; // 51.5…
 * cusum.atraso; // 9.2…
 */
export function cusumShewhart({
  salto,
  k = 0.5,
  h = 5,
  limite = 3,
  sims = 300,
  maxDias = 400,
  anos = 20,
  semente = 5,
}: {
  salto: number;
  k?: number;
  h?: number;
  limite?: number;
  sims?: number;
  /**
   * Uma simulação que não alarma até aqui conta como este atraso. Se um décimo delas ou mais para assim, a média sai
   * `parcial`: a verdadeira é pelo menos uns 10% maior.
   */
  maxDias?: number;
  anos?: number;
  semente?: number;
}) {
  const { valores, prolongar } = sorteiosDaNormal(semente);
  let usados = 0;

  const medir = (folga: number, teto: number) => {
    /** Os dias sem alarme de um detector novo, até no máximo `dias`. */
    const vigiar = (media: number, dias: number): number => {
      let alta = 0;
      let baixa = 0;
      for (let dia = 0; dia < dias; dia++) {
        if (usados === valores.length) prolongar();
        const valor = media + valores[usados++]!;
        alta = Math.max(0, alta + valor - folga);
        baixa = Math.max(0, baixa - valor - folga);
        if (alta > teto || baixa > teto) return dia;
      }
      return dias;
    };

    const atrasos = Array.from({ length: sims }, () => vigiar(salto, maxDias));

    let falsos = 0;
    let restam = 365 * anos;
    for (let dia = vigiar(0, restam); dia < restam; dia = vigiar(0, restam)) {
      falsos++;
      restam -= dia + 1;
    }
    const cortados = atrasos.filter((dias) => dias === maxDias).length;
    return { atraso: soma(atrasos) / sims, parcial: cortados >= sims / 10, falsosPorAno: falsos / anos };
  };

  // Sem tolerar soma nenhuma, cada dia conta sozinho: é o Shewhart. Os dois usam o mesmo gerador, nesta ordem.
  return { shewhart: medir(limite, 0), cusum: medir(k, h) };
}
