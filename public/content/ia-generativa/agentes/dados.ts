/** O que `simulacoes.py` mede além do projeto, nas mesmas tarefas: cortes de tokens nas longas, em porcentagem. */
export const LONGAS = {
  /** Rodar de novo, sem compactar nada. */
  soDeRepetir: 21.9,
  /** As execuções compactadas de 8 chamadas ou mais, contra elas mesmas cobradas pelo histórico inteiro. */
  naMesmaExecucao: 19.9,
};

/** O projeto refeito por `simulacoes.py` com as sementes 1 a 20. Taxas em porcentagem, perdas em pontos. */
export const REPETICOES = {
  sementes: 20,
  sucessoCom6ou7Acoes: 75,
  corteDoAviso: { minimo: 29, maximo: 53 },
  perdaDaCompactacao: { media: 1.5, sementesComPerda: 12 },
  passKAcimaDoIndependente: 20,
  custoDoVerificador: { minimo: 2.5, maximo: 10.4 },
  indevidas: { sem: 20.5, com: 1.4, sementesComAlguma: 14 },
};

/** O pedido do exemplo resolvido: os tokens de entrada de cada chamada ao modelo. */
export const PEDIDO = {
  agente: Array.from({ length: 6 }, (_, i) => 1200 + 550 * i),
  workflow: [600, 1400],
};
