/** `exit()` também é um fim normal, embora o interpretador o relate como um erro. */
export const saiuPorQuerer = (erro: string | null | undefined) =>
  /(^|\n)SystemExit(: (None|0))?\s*$/.test(erro ?? '');
