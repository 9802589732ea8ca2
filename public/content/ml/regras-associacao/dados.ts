/** Os números do artigo que não saem de uma rodada do projeto. */

/** As vendas da padaria dos exemplos à mão: todas, as com pão, as com manteiga e as com os dois. */
export const PADARIA = { vendas: 100, pao: 50, manteiga: 25, juntos: 20 };

/**
 * As etapas 4, 5, 7 e 8 do projeto, refeitas com `gerar_cestas(semente)` para as sementes de 1 a 20. O embaralhamento é
 * sempre o de `RandomState(0)`. Em todos os anos, nenhuma regra embaralhada passou por Bonferroni, e todas as
 * significativas do primeiro semestre se repetiram no segundo.
 */
export const outrosAnos = {
  anos: 20,
  /** Os anos em que o maior lift foi o de dois produtos raros, juntos numa venda só. */
  raroNoTopo: 9,
  /** O menor e o maior número de regras com lift > 2 e 3 vendas ou mais, nas colunas embaralhadas. */
  falsas: { de: 22, ate: 48 },
  /** A fração das regras não significativas que se repete no segundo semestre. */
  repetem: { de: 0.27, media: 0.49, ate: 0.68 },
};
