/**
 * A estatística dos laboratórios, com as convenções do numpy e do pandas. Nenhuma função falha nem muda a
 * lista que recebe: o que não tem valor definido (lista vazia, dados sem variação) é `NaN`, que a tela
 * mostra como "—".
 */
export { media } from '../comum';
export * from './bayes';
export * from './descritiva';
export * from './distribuicoes';
export * from './inferencia';
export * from './numeros';
export * from './sobrevivencia';
export * from './tabelas';
