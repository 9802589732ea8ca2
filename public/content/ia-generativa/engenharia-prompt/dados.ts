/**
 * As comparações do projeto, repetidas com `gerar_golden(s)` e a semente s nas chamadas, para s de 0 a 19. Cada
 * número diz em quantas das repetições a coisa aconteceu; "detecta" é p < 0,05 no McNemar da v2 contra a v3.
 * `pontosDaV4SobreV3` é a média, nas repetições, da diferença entre as duas acurácias.
 */
export const repeticoes = {
  total: 20,
  v2VenceNormalizada: 15,
  detectaCom300: 17,
  detectaCom60: 6,
  pontosDaV4SobreV3: 9,
} as const;

/** Os números do exemplo resolvido, inventados para ele. */
export const planoDeSaude = {
  perguntas: 40,
  corretas: { antes: 26, depois: 37 },
  tokens: { antes: 180, depois: 60 },
} as const;
