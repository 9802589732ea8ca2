/** O que só o artigo simulou. O gerador é `simulacoes.py`, nesta pasta; as médias são de vinte sementes. */

/** Quanto a AUC muda com um retreino em 20.000 clientes do mundo novo: um teto no covariado, a média no conceito. */
export const ganhoDoRetreino = { covariado: 0.001, conceito: 0.04 };

/** Em vinte carteiras novas, quantos dias o proxy alarma antes do calote. Em nenhuma ele alarma antes da mudança. */
export const vantagemDoProxy = { de: 51, ate: 60 };

/**
 * Um lote de 3.000 clientes em que `uso_limite` é redistribuído para acompanhar a renda: o KS máximo e a AUC de dois
 * classificadores de domínio.
 */
export const outraCombinacao = { ks: 0.02, logistica: 0.51, arvores: 0.79 };

/** Em quantas das vinte sementes o classificador de domínio aponta a mesma feature que no projeto. */
export const mesmaFeature = { covariado: 20, rotulo: 13 };

/** Cada carta em 10.000 fluxos: os dias até alarmar com o salto do projeto e os alarmes falsos por ano. */
export const muitosFluxos = {
  shewhart: { atraso: 48, falsos: 1 },
  cusum: { atraso: 10.4, falsos: 0.8 },
};

/** Os alarmes falsos por ano, nas duas cartas, com a média e o desvio estimados em 60 dias: a média de mil repetições. */
export const falsosCom60Dias = 1.6;

/** Em quantas das vinte sementes o painel manda retreinar numa campanha forte, em que o retreino rende menos de 0,001 de AUC. */
export const campanhaForte = { retreinar: 18 };

/** Um drift covariado leve, com a renda 10% menor. O painel manda recalibrar nas vinte sementes. */
export const driftLeve = { dominio: 0.55, em: 0.336, real: 0.235, brierAntes: 0.149, brierDepois: 0.161 };

/** A fração dos clientes que atrasa a primeira parcela, em três mundos. */
export const atrasam = { nenhum: 0.18, leve: 0.19, rotulo: 0.33 };
