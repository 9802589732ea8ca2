const total = 10_000;
const causas = { textoAntes: 350, urgenciaComoTexto: 250, foraDaLista: 200 };
const invalidas = causas.textoAntes + causas.urgenciaComoTexto + causas.foraDaLista;
const corrigidas = 700;

/** Um dia do extrator de reclamações do exemplo resolvido. Os números são inventados. */
export const DIA = {
  total,
  validas: total - invalidas,
  invalidas,
  causas,
  corrigidas,
  revisao: invalidas - corrigidas,
  resolvidas: total - invalidas + corrigidas,
};

/**
 * As etapas 6 e 7 do projeto, nos mesmos 400 pedidos, com `llm_extrair(p['texto'], 'esquema', True, semente)` e a semente de
 * 1 a 20. `pegos` está em porcentagem; `quantidadeFoiAPior` não conta os três empates com o produto.
 */
export const REPETICOES = {
  sementes: 20,
  pegos: { minimo: 83, media: 94, maximo: 100 },
  quantidadeFoiAPior: 16,
};
