import { MATRIZ } from '../../../src/labs/math/recomendacao';
import { py } from '../../texto';

/** Os números do artigo que não saem de uma rodada do projeto. */

/** As notas do laboratório em Python, para o programa do artigo e os exercícios. */
export const MATRIZ_EM_PYTHON = py`
  nan = np.nan
  R = np.array([
      ${MATRIZ.map((notas) => `[${notas.map((nota) => nota ?? 'nan').join(', ')}],`).join('\n')}
  ])
`;

/** O ALS do programa do artigo nessas notas: 2 fatores, λ = 1, 30 alternâncias, `RandomState(0)`. */
export const fatores = {
  usuarios: [
    [0.6818, 1.8849],
    [0.338, 2.0217],
    [-1.6916, 1.091],
    [0.1254, 2.1892],
    [-1.6665, 1.1277],
  ],
  filmes: [
    [0.6509, 2.003],
    [0.0328, 1.3215],
    [0.2173, 2.0926],
    [0.1689, 1.5825],
    [-1.6213, 1.1751],
    [-1.7619, 0.934],
  ],
};

/** Uma lista de 5, com 1 nos acertos, de alguém que tem 3 itens relevantes no teste. */
export const LISTA = { acertos: [1, 0, 1, 0, 0], relevantes: 3 };

/**
 * O projeto refeito com `gerar_compras(semente)` para as sementes de 1 a 20; a do projeto é a 1. O sorteio da etapa 5
 * é sempre o de `RandomState(0)`, e o peso do híbrido sai da validação de cada livraria.
 *
 * Em todas as 20: no tempo, o mês vence o ano, o EASE vence o item-kNN, o conteúdo vence o mês, o híbrido vence as suas
 * duas partes e a estimativa de vendas melhora o conteúdo; no sorteio, o mês é o último dos quatro.
 *
 * `vizinhos`: o mesmo item-kNN quando só votam, no escore de um livro, os 80 mais parecidos com ele. De 5, 10, 20, 40, 80,
 * 160 e 400, o 80 é o melhor nos dias 270 a 300 em 14 das livrarias, e o 40 nas outras. Vence o mês nas 20 e o EASE em 17.
 */
export const outrasLivrarias = {
  quantas: 20,
  /** O recall@10 médio. */
  noTempo: { ano: 0.049, mes: 0.126, knn: 0.135, ease: 0.164, conteudo: 0.164 },
  noSorteio: { mes: 0.072, ease: 0.344 },
  /** O recall do EASE no sorteio dividido pelo do teste no tempo. */
  exagero: { de: 1.7, ate: 2.7 },
  vizinhos: { quantos: 80, noProjeto: 0.144, media: 0.169 },
  /** Em quantas o primeiro modelo tem o maior recall no tempo. */
  mesVenceKnn: 7,
  mesVenceEase: 1,
  conteudoVenceEase: 9,
};
