import type { criarEditor as criarEditorReal } from '../../public/src/ui/editor';

/** Um campo de texto no lugar do editor, que precisa de um navegador que meça texto e custa caro sem ele. */
export const criarEditor: typeof criarEditorReal = (container, { valor = '', aoMudar } = {}) => {
  const campo = document.createElement('textarea');
  campo.className = 'codigo';
  campo.value = valor;
  campo.addEventListener('input', () => aoMudar?.(campo.value));
  container.append(campo);
  return {
    valor: () => campo.value,
    definir(texto) {
      campo.value = texto;
      aoMudar?.(texto);
    },
    aoAtalhoRodar() {},
    fechar: () => campo.remove(),
  };
};
