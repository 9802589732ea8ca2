/** O job diário do exemplo resolvido. Os números são inventados; a latência está em segundos. */
export const JOB = {
  perguntas: 1000,
  repetidas: 300,
  latencia: 2,
  concorrencia: 10,
  entrada: 1500,
  saida: 200,
};

export const tempoDoLote = (chamadas: number, concorrencia: number): number =>
  Math.ceil(chamadas / concorrencia) * JOB.latencia;

/** O mínimo e o máximo em 20 outras sementes. O gerador é `simulacoes.py`. */
export const REPETICOES = {
  sementes: 20,
  /** As recusas com concorrência 10 quando a latência média é de 2 s exatos. Com 9, não há nenhuma. */
  recusasSemFolga: [15, 35],
  /** Os pedidos atendidos com cada política, em porcentagem. */
  exponenciais: [97.2, 98.2],
  reserva: [99.8, 100],
} as const;
