/**
 * O projeto guiado refeito com as sementes 0 a 19, por `simulacoes.py`. As diferenças de acerto estão em pontos
 * percentuais; um par é o mínimo e o máximo entre as sementes.
 */
export const vinteSementes = {
  completoSobreLora: [2.8, 7.1],
  /** O erro médio acima do piso, com 320 exemplos, quando a mudança tem posto 32. */
  postoCheio: { lora: 0.33, completo: 0.01 },
  otimismo: { semDedup: 16.4, comDedup: 0.3, maiorDesvioComDedup: 9 },
  quedaComRuido: { acuracia: 0.9, recall: 26 },
  quedaDoGeral: { semReplay: [9, 26], comReplay: [0.5, 2] },
  /** Em %, quanto as respostas do R-DPO com α = 2 ficam, em média, mais curtas que as da referência. */
  encurtaComAlfa2: 32,
} as const;
