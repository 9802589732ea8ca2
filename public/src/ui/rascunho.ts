import type { Limpeza, Progresso } from '../tipos';

export interface Rascunho {
  /** O código com que o editor abre: o que o estudante deixou, ou o template. */
  inicial: string;
  mudou(codigo: string): void;
  fechar: Limpeza;
}

/**
 * Guarda o código de um exercício quando o estudante para de digitar por `esperaMs`, e na hora quando ele
 * sai do exercício ou a página deixa de ser vista (no celular, ela pode não voltar).
 */
export function criarRascunho(
  progresso: Progresso,
  { id, template }: { id: string; template: string },
  esperaMs: number,
): Rascunho {
  let pendente: string | null = null;
  let relogio: ReturnType<typeof setTimeout> | undefined;

  const salvar = () => {
    clearTimeout(relogio);
    if (pendente === null) return;
    // Um template intocado não é rascunho: guardado, ele barraria o código trazido de outro aparelho.
    if (pendente !== template || progresso.rascunho(id) !== null) progresso.salvarRascunho(id, pendente);
    pendente = null;
  };
  document.addEventListener('visibilitychange', salvar);

  return {
    inicial: progresso.rascunho(id) ?? template,
    mudou(codigo) {
      pendente = codigo;
      clearTimeout(relogio);
      relogio = setTimeout(salvar, esperaMs);
    },
    fechar() {
      salvar();
      document.removeEventListener('visibilitychange', salvar);
    },
  };
}
