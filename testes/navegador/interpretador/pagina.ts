/** A menor página que roda Python: só o cliente e o worker verdadeiros, à mão de quem testa. */

import { criarCliente } from '../../../public/src/py/cliente';
import type { Cliente } from '../../../public/src/tipos';

declare global {
  interface Window {
    cliente: Cliente;
    /** Por quantos estados o interpretador já passou. */
    estados: string[];
  }
}

window.estados = [];
window.cliente = criarCliente({
  criarWorker: () =>
    new Worker(new URL('../../../public/src/py/worker.ts', import.meta.url), { type: 'module' }),
});
window.cliente.aoMudarEstado((estado) => window.estados.push(estado));
