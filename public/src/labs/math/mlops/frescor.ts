import { quociente } from '../comum';
import { criarRng, sortearExponencial } from '../sorteio';

/**
 * Um cartão fraudado faz várias compras seguidas, e a loja de features recalcula a cada `H` horas (0 é tempo
 * real). A compra só "vê" a rajada quando houve um recálculo depois da primeira compra dela. Devolve a fração
 * das compras seguintes que a veem e quantas, por rajada, passam às cegas, a primeira incluída.
 *
 * @example
 * frescorRajada({ H: 0, intervaloH: 1.5, compras: 8 }); // { visivel: 1, cegasPorRajada: 1 }
 */
export function frescorRajada({
  H,
  intervaloH,
  compras,
  rajadas = 4000,
  semente = 7,
}: {
  H: number;
  intervaloH: number;
  compras: number;
  rajadas?: number;
  semente?: number;
}): { visivel: number; cegasPorRajada: number } {
  const rng = criarRng(semente);
  let visiveis = 0;
  for (let rajada = 0; rajada < rajadas; rajada++) {
    // Quanto falta para o próximo recálculo quando a rajada começa. Sorteado também em tempo real, para as
    // rajadas serem as mesmas com qualquer H.
    const fase = rng() * H;
    let t = 0;
    for (let compra = 1; compra < compras; compra++) {
      t += sortearExponencial(rng, intervaloH);
      if (t >= fase) visiveis++;
    }
  }
  const seguintes = rajadas * (compras - 1);
  return {
    visivel: quociente(visiveis, seguintes),
    cegasPorRajada: (rajadas + seguintes - visiveis) / rajadas,
  };
}
