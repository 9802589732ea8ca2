/** Os números que o projeto não imprime. Texto, figuras e enunciados leem daqui. */

/**
 * O projeto guiado refeito com `gerar_chamados(semente)`, de 1 a 20. As sugestões e a reserva vêm de
 * `RandomState(5)` na semente 1, como no projeto, e de `RandomState(1000 + semente)` nas outras.
 */
export const emVinteBases = {
  /** O menor e o maior `kappa_llm`. */
  kappa: [0.74, 0.93],
  /** O ganho médio de AUC ao trocar a categoria, ou `cancelar`, pelo valor verdadeiro, antes do pedido. */
  custoDoErro: { categoria: 0.006, ameaca: 0.021 },
  /** Nenhum `auc_ideal - auc_llm` chegou a isto. */
  tetoDoCustoDaCategoria: 0.01,
  /** As médias de `ganho_dev`, positivo nas vinte, e de `ganho_reserva`. */
  sugestao: { noDesenvolvimento: 0.003, naReserva: -0.002 },
  /** A média de `auc_res(Xh) - auc_final`, e em quantas sementes a diferença foi negativa. */
  revisao: { custo: 0.002, subiu: 8 },
} as const;

/** O exemplo resolvido. As contagens e as AUCs são as do exercício pf-05; a concordância e o kappa são ilustrativos. */
export const piloto = {
  chamados: 300,
  validas: 274,
  concordancia: 0.91,
  kappa: 0.87,
  aucSem: 0.55,
  aucCom: 0.73,
};
