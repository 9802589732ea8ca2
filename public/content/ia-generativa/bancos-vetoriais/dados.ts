/**
 * O que só o artigo simulou, em porcentagem de recall@10. O gerador é o do projeto, refeito em `simulacoes.py`:
 * as faixas são o mínimo e o máximo nas sementes 0 a 19, e o resto usa a semente 0.
 */
export const simulado = {
  faixaDoIvfCom1: { de: 74.6, ate: 82 },
  faixaDoIvfCom5: { de: 86.5, ate: 92 },
  faixaDoLsh: { de: 48.2, ate: 52.4 },
  /** A busca binária com reordenação em 768 dimensões: com os 150 assuntos do projeto e com 15. */
  binarioCom768: { assuntosPequenos: 98, assuntosGrandes: 55 },
  ivfCom10SemGrupos: 45.5,
} as const;
