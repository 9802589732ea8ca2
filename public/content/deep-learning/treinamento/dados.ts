/**
 * Os treinos do projeto guiado, repetidos vinte vezes. As luas são as mesmas; `semente` vai de 0 a 19 em `iniciar` e em
 * `treinar`. Cada acurácia é a mediana das vinte, na validação.
 */
export const SEMENTES = 20;

/** A etapa 4 com dez taxas: a acurácia de cada otimizador em cada uma. */
export const varredura = {
  taxas: [0.001, 0.003, 0.01, 0.03, 0.05, 0.1, 0.3, 0.5, 1, 3],
  sgd: [0.818, 0.848, 0.861, 0.869, 0.877, 0.888, 0.945, 0.96, 0.964, 0.948],
  momento: [0.86, 0.869, 0.885, 0.938, 0.962, 0.962, 0.963, 0.955, 0.723, 0.501],
  adam: [0.876, 0.926, 0.964, 0.963, 0.963, 0.961, 0.957, 0.914, 0.862, 0.664],
};

/** A etapa 2 com 100 épocas no lugar de 10. */
export const simetriaLonga = { epocas: 100, iguais: 0.869, aleatorios: 0.966 };

/**
 * A etapa 5. `proporcionalVence` conta as sementes em que o lote 512 vai melhor com a taxa 1,6 do que com 0,1;
 * `mesmosPassos` é o lote 512, com a taxa 0,1, treinado até dar tantos passos quanto o lote 8.
 */
export const lotesRepetidos = {
  pequeno: 0.96,
  proporcionalVence: 19,
  mesmosPassos: { epocas: 563, acuracia: 0.962 },
};

/**
 * A etapa 6. Cada agenda termina com perda de validação menor que a da taxa constante em `vencem` sementes, e oscila
 * menos em todas. `pior` é a maior perda de validação das vinte, e `constanteMenor`, a da taxa constante 0,005.
 * `melhorTaxa` é a perda média com a melhor de seis taxas, de 0,002 a 0,1: 0,01 na constante e 0,02 nas agendas.
 */
export const agendasRepetidas = {
  vencem: 16,
  pior: { constante: 0.165, comAgenda: 0.112, constanteMenor: 0.113 },
  melhorTaxa: { constante: 0.102, comAgenda: 0.095 },
};

/** O caso `diverge` da etapa 8. Nas vinte sementes, a acurácia fica entre 49,9% e 51%. */
export const divergenciasReconhecidas = 11;

/** Um treino só, com a semente 0: a perda final nos 16 primeiros exemplos, depois de 300 passos de `adam(0.01)`. */
export const perdaNumLoteSo = 0.00014;
