/** Os exemplos do artigo e o que só ele simulou. Texto e figuras leem daqui. */

export const DIAS = ['seg', 'ter', 'qua', 'qui', 'sex', 'sáb', 'dom'];

/** As vendas de uma loja, de segunda a domingo: uma semana de treino e uma de teste. */
export const loja = {
  treino: [10, 12, 11, 13, 20, 30, 25],
  teste: [11, 13, 12, 14, 22, 33, 27],
};

/**
 * As etapas 4 a 7 do projeto guiado refeitas com `gerar_energia(semente)`, para as sementes de 1 a 20. Os erros são a
 * média dos 20 MAE; os inteiros contam fábricas.
 */
export const vinteFabricas = {
  kFoldOtimista: 20,
  noTempoMaisPerto: 18,
  /** Fábricas em que a nota do `TimeSeriesSplit` para o boosting foi maior que o erro no teste. */
  noTempoAcimaDoTeste: 15,
  noTempoOtimistaComRidge: 20,
  /** O boosting nos 5 folds do `TimeSeriesSplit`: nos primeiros 61 dias de cada teste e nos outros 105. */
  dentroDoFold: { comeco: 28.3, resto: 41.9 },
  relativoAjuda: { boosting: 17, ridge: 19 },
  /**
   * O Ridge numa variante do gerador em que os efeitos não crescem com o nível:
   * mwh = nivel + 480 × (produto dos outros fatores − 1).
   */
  comEfeitosFixos: { ridge: 20, relativo: 29.3 },
  janelas: { 90: 39.5, 180: 32.8, 365: 27.1, 730: 25.9, tudo: 25.1 },
  tudoGanha: { de90: 20, deTodas: 11 },
} as const;

/**
 * A etapa 8 refeita com as sementes de 1 a 200, calibrando nos últimos 56 ou nos últimos 365 dias do treino. São médias:
 * quanto o consumo do teste passa do da calibração e a cobertura de cada faixa de 80%.
 */
export const duzentasFabricas = {
  oitoSemanas: { subidaDoNivel: 0.02, razoes: 0.715, diferencas: 0.715 },
  umAno: { subidaDoNivel: 0.13, razoes: 0.769, diferencas: 0.714 },
} as const;
