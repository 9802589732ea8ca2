/**
 * As contas e as simulações da operação de modelos. Cada simulação recomeça o seu gerador a partir da semente:
 * os mesmos argumentos dão sempre os mesmos números.
 */
export { canario, minutosAteCair } from './canario';
export { cusumShewhart } from './deteccao';
export { alarmeValidacao, melhorFrequencia, ruidoMetrica, tamanhoLote, valorRetreino } from './exatas';
export { atender, simularFila, sortearPedidos, utilizacao } from './fila';
export { frescorRajada } from './frescor';
export { lacoFeedback } from './laco';
