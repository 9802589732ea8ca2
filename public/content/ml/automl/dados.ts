/** Os números do artigo que não saem do projeto guiado. */

/**
 * Uma busca em dados sem padrão: médias das sementes 0 a 19 de `default_rng`. Cada semente sorteia, nesta ordem, 100
 * linhas de 30 normais e os seus rótulos (`permutation(arange(100) % 2)`), 5.000 linhas de teste do mesmo jeito e
 * 300 árvores: `max_depth` de 1 a 10, `min_samples_leaf` de 1 a 20, `max_features` de 1 a 30 e o número da tentativa
 * em `random_state`. A campeã é a de maior acurácia em `cross_val_score` com 5 folds (no empate, a mais antiga) e vai
 * ao teste reajustada nas 100 linhas.
 */
export const buscaNoRuido: readonly (readonly [tentativas: number, validacao: number, teste: number])[] = [
  [1, 0.5205, 0.4981],
  [2, 0.557, 0.4966],
  [3, 0.562, 0.4971],
  [4, 0.5665, 0.4974],
  [5, 0.573, 0.4976],
  [7, 0.5825, 0.4972],
  [10, 0.593, 0.4962],
  [15, 0.597, 0.4954],
  [20, 0.605, 0.4959],
  [30, 0.613, 0.4967],
  [50, 0.6235, 0.4987],
  [70, 0.6285, 0.4997],
  [100, 0.636, 0.4997],
  [150, 0.642, 0.4997],
  [200, 0.6485, 0.4992],
  [300, 0.6495, 0.4992],
];

/** A menor e a maior nota de validação das vinte campeãs dessa busca. */
export const campeasDoRuido = { menor: 0.58, maior: 0.73 };

/**
 * O projeto inteiro refeito com as sementes 0 a 19 no lugar da 11, em `_gerar_clientes`. A logística liderou e foi a
 * escolhida em todas, e a busca sempre melhorou o boosting. São a média desse ganho, os extremos do desvio da líder e a
 * média do que falta, no teste, à AUC dela para chegar à do `z` que sorteia quem cancela.
 */
export const emVinteBases = {
  ganhoDaBusca: 0.04,
  desvioDoLider: { menor: 0.003, maior: 0.051 },
  distanciaDoTeto: 0.006,
};

/** A AUC, no teste do projeto, do `z` com que `_gerar_clientes` sorteia quem cancela. */
export const aucDaProbabilidadeReal = 0.828;

/** `permutation_importance(scoring='roc_auc', random_state=0)`, no teste, da logística do projeto com a multa. */
export const importanciasDaLogistica = { multa: 0.285, segunda: 0.023 };

/**
 * AUC de teste e importâncias relatadas de uma execução de AutoGluon 1.6.3 e FLAML 2.7.0 nos dados do projeto. Nada
 * neste repositório as reproduz: as bibliotecas não fazem parte dele.
 */
export const ferramentas = {
  autogluon: { comMulta: 0.969, semMulta: 0.808, importancias: { multa: 0.324, segunda: 0.022 } },
  flaml: 0.82,
};
