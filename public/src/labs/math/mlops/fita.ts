import { criarRng, type Rng } from '../sorteio';

/** Os números que uma semente dá, na ordem. */
export interface Fita {
  valores: number[];
  /**
   * Sorteia mais, quando a fita acaba. A primeira leva é grande e quase sempre basta: demora um pouco quando o
   * laboratório abre, e não no meio de um movimento do estudante.
   */
  prolongar(): void;
}

/**
 * Guarda os sorteios da última semente usada. Simulações que partem da mesma semente percorrem a mesma fita desde
 * o começo, e ler um número é bem mais rápido que sorteá-lo de novo.
 *
 * `comecar` recebe um gerador novo e devolve quem sorteia um número por vez.
 */
export function guardarSorteios(comecar: (rng: Rng) => () => number): (semente: number) => Fita {
  let guardada: (Fita & { semente: number }) | undefined;
  return (semente) => {
    if (guardada?.semente !== semente) {
      const valores: number[] = [];
      const sortear = comecar(criarRng(semente));
      const prolongar = () => {
        for (let faltam = valores.length || 2 ** 18; faltam > 0; faltam--) valores.push(sortear());
      };
      guardada = { semente, valores, prolongar };
    }
    return guardada;
  };
}
