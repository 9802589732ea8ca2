/**
 * As medidas do projeto guiado, repetidas com vinte sementes. As contas usam as funções e os dados dele, depois da
 * última etapa, com s de 0 a 19. As acurácias são as do teste.
 */

/**
 * `treinar([2, k, 1], X_CIRC, Y_CIRC, lr=0.03, semente=s)`: quantas das vinte redes passam de 90%, para cada k. Com k = 3,
 * passam 17 com a taxa 0,2 e todas com 0,3. Com k = 4, passam todas com 0,02, 0,03, 0,1, 0,2 e 0,3.
 */
export const redesQueCercam = { 2: 0, 3: 13, 4: 20, 8: 20 } as const;

/**
 * `treinar(ARQ[nome], X_ESP, Y_ESP, lr=taxa, semente=s)`: a acurácia média com cada taxa. Em dez taxas, de 0,005 a 0,5,
 * a melhor da larga é 0,2, e a da profunda, 0,03.
 */
export const espirais = [
  { taxa: 0.01, larga: 0.691, profunda: 0.857 },
  { taxa: 0.03, larga: 0.818, profunda: 0.971 },
  { taxa: 0.1, larga: 0.995, profunda: 0.842 },
  { taxa: 0.2, larga: 0.998, profunda: 0.677 },
] as const;

/**
 * A menor e a maior `razao` de `iniciar(FUNDA, ativacao, s)`, e a acurácia média de
 * `treinar(FUNDA, X_CIRC, Y_CIRC, ativacao, epocas=100, lr=0.01, semente=s)`. Com a sigmoide, as vinte dão 0,5;
 * com `epocas=300`, vão de 0,5 a 0,985, e só duas passam de 0,9. Entre os exemplos, as saídas da décima camada têm
 * desvio padrão de 4 × 10⁻⁷ antes das 100 épocas e de 3 × 10⁻⁷ depois, na mediana das vinte.
 */
export const dezCamadas = {
  sigmoide: { razao: [3.7e-9, 2.3e-6], acuracia: 0.5, com300Epocas: 0.6 },
  relu: { razao: [0.05, 0.45], acuracia: 0.987 },
} as const;

/**
 * `treinar([2, 32, 32, 1], X_CIRC, Y_CIRC, epocas=150, lr=lr, semente=s)`: a menor e a maior fração de `mortos`. Com
 * a taxa alta, dezenove redes passam de 98% de acurácia, e uma fica em 50%.
 */
export const faixaDeMortos = { taxaBaixa: [0.02, 0.11], taxaAlta: [0.33, 0.77] } as const;

/**
 * Os modelos da etapa 8 em `tabular(1000, s)`, com a rede de semente s; como `tabular(4000, 1)` é o teste, s vale 0 e
 * vai de 2 a 20. São acurácias médias, e o boosting vence nas vinte bases. Sem o ruído, ficam as 5 primeiras colunas,
 * e a rede é `[5, 16, 1]`.
 */
export const vinteTabelas = {
  comRuido: { mlp: 0.7175, boosting: 0.7792 },
  semRuido: { mlp: 0.7624, boosting: 0.7808 },
} as const;
