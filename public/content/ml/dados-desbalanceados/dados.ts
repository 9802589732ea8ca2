/** O exemplo inventado que atravessa o artigo e as simulações que só ele fez. */

// ---------------------------------------------------------------- o banco

const BANCO = { fraudes: 100, legitimas: 9900, custoFn: 500, custoFp: 20 };

/** O que um modelo faz com as transações do banco, dadas as fraudes que pega e os alarmes falsos que dá. */
export function avaliar(vp: number, fp: number) {
  const [fn, vn] = [BANCO.fraudes - vp, BANCO.legitimas - fp];
  return {
    vp,
    fp,
    fn,
    vn,
    precisao: vp / (vp + fp),
    recall: vp / BANCO.fraudes,
    f1: (2 * vp) / (2 * vp + fp + fn),
    custo: BANCO.custoFn * fn + BANCO.custoFp * fp,
  };
}

export const porLimiar = (
  [
    [0.2, 100, 3300],
    [0.3, 100, 1570],
    [0.4, 94, 622],
    [0.5, 87, 225],
    [0.6, 73, 63],
    [0.7, 43, 9],
    [0.8, 24, 2],
  ] as const
).map(([limiar, vp, fp]) => ({ limiar, ...avaliar(vp, fp) }));

export const maisBarato = porLimiar.reduce((a, b) => (b.custo < a.custo ? b : a));
export const melhorF1 = porLimiar.reduce((a, b) => (b.f1 > a.f1 ? b : a));

// ---------------------------------------------------------------- a loja do projeto

export const CORRECOES = [
  ['nenhuma', 'Nenhuma'],
  ['pesos', 'Pesos balanced'],
  ['copias', 'Cópias das fraudes'],
  ['smote', 'SMOTE'],
  ['undersampling', 'Undersampling'],
] as const;

/**
 * O projeto refeito em 20 pares de meses: `gerar_pedidos(100 + 2s)` treina e `gerar_pedidos(101 + 2s)` testa, com s de
 * 0 a 19. Os modelos e os sorteios são os das etapas, e cada AP é a média dos 20 testes.
 */
export const repeticoes = {
  logistica: { nenhuma: 0.167, pesos: 0.165, copias: 0.165, smote: 0.163, undersampling: 0.165 },
  boosting: { nenhuma: 0.123, pesos: 0.121, copias: 0.108, smote: 0.098, undersampling: 0.113 },
  /** A média de `n_iter_` sem correção. Com cópias, SMOTE ou undersampling, foram sempre as 200. */
  arvores: 57,
  /** O mesmo boosting com `early_stopping=False` e `max_iter=50`. */
  com50Arvores: { nenhuma: 0.127, pesos: 0.125, copias: 0.125, smote: 0.106, undersampling: 0.125 },
  /** Com 50 árvores: em quantos pares o SMOTE perde, e a AP dele com as seis colunas inteiras arredondadas. */
  smote: { derrotas: 19, arredondado: 0.119 },
  limiar: { custoPelaConta: 73_133, custoForaDoFold: 73_308, vitoriasDaConta: 11, de: 0.028, ate: 0.043 },
};

/**
 * O recall do boosting do projeto, no limiar 0,5, quando as cópias vêm antes da separação: `A_o` e `y_o` passam por
 * `train_test_split(test_size=0.2, stratify=y_o, random_state=0)`.
 */
export const vazamento = { anunciado: 0.99, noMesSeguinte: 0.41 };

/** Cada combinação da etapa 7 em 300 sorteios (`RandomState` de 100 a 399). */
export const sorteios = {
  /** A menor e a maior AP, com 49 normais por fraude. */
  com50: [0.107, 0.163],
  com800: [0.159, 0.165],
  /** Com 50 fraudes, quanto a AP média cai ao passar de 49 para 10 normais por fraude. */
  perdaAoDescartar: 0.004,
} as const;

/** A AP, no mês de teste, das probabilidades verdadeiras do gerador. */
export const TETO = 0.167;

/** O intervalo de 95% de `ap_log`, em mil reamostragens do mês de teste (`RandomState(0)`). */
export const INTERVALO_DA_AP = [0.13, 0.2] as const;
