/** Os exemplos do artigo e os números que só ele simulou. */

/** O lugar de um valor no círculo do seu ciclo. */
export function noCiclo(valor: number, periodo: number): readonly [seno: number, cosseno: number] {
  const angulo = (2 * Math.PI * valor) / periodo;
  return [Math.sin(angulo), Math.cos(angulo)];
}

export const MEDIA_GLOBAL = 0.3;
/** O m da suavização: por quantas linhas a média global vale. */
export const PESO_DA_GLOBAL = 10;

/** Entregas e taxa de atraso. */
export const cidades = {
  saoPaulo: { nome: 'São Paulo', n: 400, media: 0.28 },
  curitiba: { nome: 'Curitiba', n: 60, media: 0.35 },
  recife: { nome: 'Recife', n: 5, media: 0.8 },
  natal: { nome: 'Natal', n: 1, media: 1 },
};

export const suavizada = ({ n, media }: { n: number; media: number }) =>
  (n * media + PESO_DA_GLOBAL * MEDIA_GLOBAL) / (n + PESO_DA_GLOBAL);

/**
 * O projeto refeito com `gerar_atacarejo(semente)`, de 1 a 20. Em quantas bases o modelo vazado perde do honesto em
 * novembro, e o ganho médio de AUC das features relativas, que é positivo nas 20, na validação e em novembro.
 * Também nas 20, o RFM com as duas contagens vence em novembro o RFM com as duas razões.
 */
export const repeticoes = { bases: 20, vazadoPerde: 19, ganhoNaValidacao: 0.01, ganhoEmNovembro: 0.013 };

/**
 * A AUC da própria coluna codificada, com um rótulo que é puro sorteio. De `default_rng(0)` saem as categorias,
 * `integers(0, 1000, 4000)`, e os rótulos, `integers(0, 2, 4000)`. A ingênua é a média por categoria com todas as
 * linhas; a outra, `TargetEncoder(random_state=0).fit_transform`.
 */
export const puroRuido = { ingenua: 0.783, foraDoFold: 0.509 };

/** O gerador do exercício fe-07 com a semente 0 (as colunas b, a e c) e `mutual_info_classif(random_state=0)`. */
export const dependencias = {
  emU: { nome: 'x em U (efeito de x²)', correlacao: 0.023, informacao: 0.174 },
  linear: { nome: 'x linear', correlacao: 0.282, informacao: 0.033 },
  ruido: { nome: 'ruído', correlacao: 0.014, informacao: 0 },
};
