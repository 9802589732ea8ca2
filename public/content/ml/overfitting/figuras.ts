/*
 * Turns the stored results into four figures, each returned as a string by its own function with
 * no arguments and no shared state. Every function reshapes rows from the data module into
 * coordinate pairs, hands them to the drawing helpers, and wraps the chart with a text description
 * and a caption. Where descriptions are built from the data they follow it by themselves; captions
 * and the double descent description are fixed text, so a change in the data means rereading them.
 */
import { formatar, porcento } from '../../../src/formato';
import {
  barras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { digitos, duplaDescida, modelosDeChurn, partesPorGrau, RUIDO } from './dados';

/**
 * A point as horizontal value, then vertical value; the annotation on the map callbacks keeps
 * TypeScript from widening the pair to number[].
 */
type Par = readonly [number, number];

// ---------------------------------------------------------------- curvas de aprendizado

export function figuraAprendizado(): string {
  const { imagens, knn, arvore } = digitos;
  // Typing the parameter from knn also accepts arvore, because both hold two plain number arrays.
  // The destructured names shadow nothing outside, so each panel sees only its own model.
  const painel = (titulo: string, nota: string, { treino, validacao }: typeof knn) => {
    const serie = (notas: readonly number[], cor: 1 | 2) => {
      // Scores are matched to training sizes by position, so the first k-NN training point is
      // [143, 0.971]. The non-null assertion holds only while no score list is longer than
      // imagens; today each has five items.
      const dados = notas.map((nota, i): Par => [imagens[i]!, nota]);
      return [linha(dados, { cor }), pontos(dados, { cor })];
    };
    // Both panels get the same fixed axes, so their heights can be compared directly. The lowest
    // score is 0.316 and the highest 0.996, inside 0.2 to 1.02; new data outside that range needs
    // wider limits here.
    return grafico(
      {
        largura: 285,
        altura: 290,
        titulo,
        nota,
        x: { de: 100, ate: 1480, marcas: [143, 718, 1437], titulo: 'imagens de treino' },
        y: { de: 0.2, ate: 1.02, marcas: [0.2, 0.6, 1], titulo: 'acurácia' },
      },
      ...serie(treino, 1),
      ...serie(validacao, 2),
    );
  };
  // Uses at() so that −1 reads the last score, the one from the largest training set. An index
  // outside the list would give undefined despite the assertion.
  const nota = (notas: readonly number[], i: number) => formatar(notas.at(i)!);
  return figura(
    paineis(
      [
        legendaDeCores([
          [1, 'treino'],
          [2, 'validação'],
        ]),
        paineis([
          painel('k-NN, k = 3', 'Treino alto, validação subindo: mais dados ajudam', knn),
          painel('Árvore de profundidade 3', 'As duas juntas e baixas: mais dados não resolvem', arvore),
        ]),
      ],
      1,
    ),
    {
      descricao: `Duas curvas de aprendizado. No k-NN, o treino fica em ${nota(knn.treino, -1)} e a validação sobe de ${nota(knn.validacao, 0)} a ${nota(knn.validacao, -1)}. Na árvore rasa, com o maior treino, são ${nota(arvore.treino, -1)} e ${nota(arvore.validacao, -1)}.`,
      legenda:
        'Curvas reais, nos 1.797 dígitos de <code>load_digits</code>, com 5 folds. A forma responde a uma pergunta de orçamento: pagar por mais imagens rotuladas ajuda o k-NN, e não a árvore rasa.',
    },
  );
}

// ---------------------------------------------------------------- as partes do erro

export function figuraPartes(): string {
  // Degrees 9 and 12 are left out because their totals, 2.437 and 191.825, would not fit an axis
  // that ends at 0.36. The largest total kept is 0.306.
  const graus = partesPorGrau.filter(({ grau }) => grau <= 7);
  // Each bar is given its end point, not its length, and starts where the previous one stopped.
  // For degree 1 the noise runs from 0 to 0.09, the squared bias to 0.29 and the variance to
  // 0.306. The row is the index i, not the degree. The label shows the stored soma, which may
  // differ from the drawn end by rounding: degree 3 ends at 0.107 and reads 0.106.
  const pilha = graus.flatMap(({ vies2, variancia, soma }, i) => [
    barras([[i, RUIDO]], { cor: 6, deitadas: true }),
    barras([[i, RUIDO + vies2]], { cor: 2, deitadas: true, base: RUIDO }),
    barras([[i, RUIDO + vies2 + variancia]], { cor: 1, deitadas: true, base: RUIDO + vies2 }),
    rotulo(RUIDO + vies2 + variancia, i, formatar(soma, 3), { lado: 'direita', negrito: true }),
  ]);
  // The floor label goes on row graus.length, which is 4 here and matches the extra empty
  // category; without that category the label would have no row of its own.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [6, 'ruído'],
            [2, 'viés²'],
            [1, 'variância'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 220,
            x: { de: 0, ate: 0.36, marcas: [0, 0.1, 0.2, 0.3], titulo: 'erro quadrático esperado' },
            // A última linha, vazia, é o lugar do nome do piso.
            y: { categorias: [...graus.map(({ grau }) => `grau ${grau}`), ''] },
          },
          ...pilha,
          referencia('x', RUIDO, { cor: 'texto', tracejada: true }),
          rotulo(RUIDO, graus.length, `piso: ${formatar(RUIDO)}`, { lado: 'direita' }),
        ),
      ],
      1,
    ),
    {
      descricao: `Barras com ruído, viés² e variância somados. Totais: ${graus.map(({ grau, soma }) => `grau ${grau}, ${formatar(soma, 3)}`).join('; ')}. Acima do ruído, o grau 1 é quase todo viés, e o grau 7, quase todo variância.`,
      legenda:
        'Nenhum modelo fica abaixo do piso, que é o ruído; os graus 3 e 5 quase encostam nele. A soma das partes ficou perto do erro medido em dados novos.',
    },
  );
}

// ---------------------------------------------------------------- dupla descida

export function figuraDuplaDescida(): string {
  const livre = duplaDescida.map(([p, erro]): Par => [p, erro]);
  // Skips the second item of each row, so this takes the Ridge error and not the unpenalised one.
  const ridge = duplaDescida.map(([p, , erro]): Par => [p, erro]);
  // Both axes are logarithmic because the errors span 0.24 to 2259.36, which also means that zero
  // or negative values cannot be plotted. The reference at 40 is written by hand and must match
  // the number of training rows behind the table.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 290,
        x: {
          de: 4.5,
          ate: 900,
          log: true,
          marcas: [5, 10, 20, 40, 80, 200, 400, 800],
          titulo: 'número de parâmetros, p',
        },
        y: { de: 0.1, ate: 4000, log: true, marcas: [0.1, 1, 10, 100, 1000], titulo: 'erro de teste' },
      },
      referencia('x', 40, { cor: 'erro', tracejada: true, rotulo: 'p = n = 40' }),
      linha(ridge, { cor: 2 }),
      pontos(ridge, { cor: 2, raio: 3 }),
      linha(livre),
      pontos(livre, { raio: 3 }),
      rotulo(48, 8, 'sem penalidade', { lado: 'direita', cor: 1 }),
      rotulo(12.5, 0.6, 'com um Ridge leve', { lado: 'abaixo', cor: 2 }),
    ),
    {
      descricao:
        'Erro de teste contra o número de parâmetros, em escala logarítmica. Sem penalidade, ele sobe de 1,01 com p = 10 até mais de 2.000 com p = n = 40 e cai a 0,24 com p = 800. Com um Ridge leve não há pico, e a curva termina em 0,30.',
      legenda:
        'Os dados têm 20 colunas. Cada parâmetro é o peso de uma feature aleatória: uma mistura sorteada dessas colunas, com os valores negativos trocados por zero. São 40 linhas de treino e 40 repetições. O pico fica em p = n, onde uma única solução acerta o treino inteiro.',
    },
  );
}

// ---------------------------------------------------------------- exemplo resolvido

export function figuraChurn(): string {
  // The index i is the row of the model, so these pairs, the segments, the labels and the category
  // names must all keep the order of modelosDeChurn.
  const treino = modelosDeChurn.map((m, i): Par => [m.treino, i]);
  const validacao = modelosDeChurn.map((m, i): Par => [m.validacao, i]);
  // The validation ring is made of two discs, radius 7 in colour 2 and then radius 4 in the
  // surface colour, so their order matters. The segment comes before them and links the two scores
  // of a model.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [1, 'treino'],
            [2, 'validação (anel)'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 230,
            x: { de: 0.6, ate: 1.02, marcas: [0.6, 0.7, 0.8, 0.9, 1], grade: true, titulo: 'acurácia' },
            y: { categorias: modelosDeChurn.map((m) => m.nome) },
          },
          ...modelosDeChurn.map((m, i) =>
            segmentos([[m.validacao, i, m.treino, i]], { cor: m.cor, largura: 5 }),
          ),
          pontos(validacao, { cor: 2, raio: 7 }),
          pontos(validacao, { cor: 'superficie', raio: 4 }),
          pontos(treino, { raio: 5 }),
          ...modelosDeChurn.map((m, i) => {
            // Rounding removes floating-point residue: 0.88 − 0.85 is slightly more than 0.03, yet
            // it becomes 3.
            const distancia = Math.round(100 * (m.treino - m.validacao));
            // The singular is really used: the logistic regression has 0.68 and 0.67, a distance
            // of 1.
            const pontosDeDistancia = `${distancia} ${distancia === 1 ? 'ponto' : 'pontos'}`;
            // Centred between the two scores, so the tree's label sits at (1 + 0.74) / 2 = 0.87.
            return rotulo((m.treino + m.validacao) / 2, i, `${m.laudo}: ${pontosDeDistancia}`, {
              cor: m.cor,
              folga: 12,
            });
          }),
        ),
      ],
      1,
    ),
    {
      descricao: `Acurácia no treino e na validação. ${modelosDeChurn.map((m) => `${m.nome}: ${porcento(m.treino)} e ${porcento(m.validacao)}`).join('. ')}.`,
      legenda:
        'O diagnóstico vem dos dois números juntos. O melhor modelo é o de melhor validação, aqui perto do treino, e não o de melhor nota no treino.',
    },
  );
}
