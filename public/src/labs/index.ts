import type { ModuloLab } from '../tipos';

const modulos = import.meta.glob<ModuloLab>([
  './*.ts',
  '!./index.ts',
  '!./svg.ts',
  '!./nuvens.ts',
  '!./pecas.ts',
]);

/** Do id de cada laboratório a quem carrega o módulo dele, uma vez, quando uma aba o pede. */
export const labs: Record<string, () => Promise<ModuloLab>> = Object.fromEntries(
  Object.entries(modulos).map(([caminho, carregar]) => [caminho.slice(2, -3), carregar]),
);
