/**
 * As figuras dos artigos. Quem escreve uma lição diz o que mostrar; estas funções cuidam de eixos, cores do
 * tema, números em português e rótulos que não se cobrem.
 */
export { type Cor, type Desenho, emDuasLarguras, figura, LARGURA_DO_CELULAR, paineis } from './base';
export { type Celula, celulas } from './celulas';
export { type Caixa, emFila, fluxo, type Ligacao, type Quadro } from './fluxo';
export { type Eixo, grafico, type Marca } from './grafico';
export { legendaDeCores, letreiro } from './legenda';
export { comparacao, empilhadas } from './linhas';
export * from './marcas';
export { type Mensagem, sequencia } from './sequencia';
export { linhaDoTempo, type Trilha } from './tempo';
