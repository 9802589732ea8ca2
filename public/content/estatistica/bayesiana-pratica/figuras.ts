/*
 * Builds two phone-width charts from the numbers in medidas, so the plotted points, their labels
 * and the text descriptions follow the project's measurements. The captions are fixed text that
 * quotes some of those results, and they must be edited by hand if the measurements change.
 */
import { comSinal, porcento } from '../../../src/formato';
import { figura, grafico, LARGURA_DO_CELULAR, pontos, rotulo, segmentos } from '../../figuras';
import { medidas } from '../projetos/bayesiana-pratica';

/**
 * Both lists are read by position, one entry per prior, in the order of the names below.
 */
const { com200, com4000 } = medidas.porPriori;

/**
 * The last three priors all have mean 5% and differ only in weight: 100, 1,000 and 10,000 imagined
 * visits. The non-breaking space keeps the pair 50, 950 together.
 */
const prioris = [
  'Uniforme, Beta(1, 1)',
  'Fraca, Beta(5, 95)',
  'Moderada, Beta(50,\u00a0950)',
  'Forte, Beta(500, 9.500)',
];

/** As prioris começam abaixo da linha que diz o que cada cor é. */
const PRIMEIRA = 1;
/**
 * Prior i sits on row i + 1, because the y categories begin with an empty name. The non-null
 * assertions hold only while both lists have an entry for each name.
 */
const linhas = prioris.map((nome, i) => ({
  nome,
  y: i + PRIMEIRA,
  poucos: com200[i]!,
  muitos: com4000[i]!,
}));

/**
 * The points at 0.51 form the colour key in the empty top row, at -0.2 and 0.2 around row 0.
 */
export const figuraPrioris = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 320,
        x: {
          de: 0.5,
          ate: 1,
          marcas: [0.5, 0.6, 0.7, 0.8, 0.9, 1],
          // The wrapper passes only the tick value on to porcento.
          formato: (v) => porcento(v),
          grade: true,
          titulo: 'P(B > A)',
        },
        y: { categorias: ['', ...prioris] },
      },
      segmentos(
        linhas.map(({ y, poucos, muitos }) => [poucos, y, muitos, y]),
        { largura: 2 },
      ),
      pontos([[0.51, -0.2], ...linhas.map(({ y, poucos }) => [poucos, y] as const)], { cor: 2, raio: 5 }),
      pontos([[0.51, 0.2], ...linhas.map(({ y, muitos }) => [muitos, y] as const)], { raio: 5 }),
      rotulo(0.51, -0.2, '200 visitas por versão', { lado: 'direita', cor: 2 }),
      rotulo(0.51, 0.2, '4.000 por versão', { lado: 'direita', cor: 1 }),
      ...linhas.flatMap(({ y, poucos, muitos }) => [
        rotulo(poucos, y, porcento(poucos), { cor: 2, negrito: true }),
        rotulo(muitos, y, porcento(muitos), { cor: 1, negrito: true, lado: 'abaixo' }),
      ]),
    ),
    {
      descricao: `P(B > A) com quatro prioris, com 200 e com 4.000 visitas por versão. ${linhas
        .map(({ nome, poucos, muitos }) => `${nome}: ${porcento(poucos)} e ${porcento(muitos)}`)
        .join('. ')}.`,
      legenda:
        'Dois testes: 10 contra 16 conversões em 200 visitas, e 200 contra 236 em 4.000. Com poucos dados, a priori decide boa parte da resposta. Com milhares de visitas, as fracas e as moderadas quase não mudam nada. Só a muito forte, que tem quase certeza de que as duas versões convertem perto de 5%, ainda segura o resultado.',
    },
  );

/**
 * Shared by the labels and the description, so both show a gain the same way.
 */
const emPontos = (v: number) => `${comSinal(v)} p.p.`;

/**
 * No key row is needed here, so week i + 1 sits directly on row i.
 */
export const figuraNovidade = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 220,
        x: {
          de: 0,
          ate: 1.6,
          marcas: [0, 0.4, 0.8, 1.2, 1.6],
          // Zero is falsy, so its tick prints a bare 0 and skips the sign formatting.
          formato: (v) => (v ? comSinal(v, 1) : '0'),
          grade: true,
          titulo: 'ganho de B (pontos percentuais)',
        },
        y: { categorias: medidas.ganhoPorSemana.map((_, i) => `Semana ${i + 1}`) },
      },
      pontos(
        medidas.ganhoPorSemana.map((ganho, i) => [ganho, i]),
        { raio: 5 },
      ),
      ...medidas.ganhoPorSemana.map((ganho, i) => rotulo(ganho, i, emPontos(ganho), { negrito: true })),
    ),
    {
      descricao: `O ganho de B em cada semana do teste: ${medidas.ganhoPorSemana.map(emPontos).join(', ')}.`,
      legenda:
        'Na primeira semana, B parecia ganhar 1,34 ponto. Passada a novidade, mediu-se cerca de 0,2, e o ganho real é 0,3. Um teste de uma semana teria prometido mais de quatro vezes isso.',
    },
  );
