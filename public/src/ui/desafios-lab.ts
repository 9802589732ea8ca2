import type { ChecagemLab, Julgavel } from '../tipos';

/** O que falta a uma checagem do laboratório para que o juiz a confira como um exercício. */
export function comoExercicio(d: ChecagemLab): ChecagemLab & Julgavel {
  return { ...d, modo: 'verificacao', casos: [{}], tolerancia: null };
}
