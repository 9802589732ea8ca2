/*
 * Checks the model-evaluation labs by the measures and text they show. A table of changes and
 * expected results goes through one parameterised test, which opens the lab, applies the changes
 * and compares. Other tests press buttons that load a scenario or draw a new split, and the last
 * one skips the screen and inspects the data generated for the complexity lab.
 */
import { expect, test } from 'vitest';
import { gerarDados } from '../../public/src/labs/complexidade';
import { extremos } from '../../public/src/labs/math/comum';
import { abrirLab } from './cartao';

type Mudancas = Record<string, string | number>;

/** O que cada laboratório mostra depois de algumas mudanças: medidas pelo rótulo e trechos do texto. */
const CASOS: [id: string, mudancas: Mudancas, medidas: Record<string, string>, ...trechos: string[]][] = [
  [
    'matriz-confusao',
    {},
    { Acurácia: '0,78', Precisão: '0,71', Recall: '0,83', F1: '0,77' },
    'VP 15FN 3real saudávelFP 6VN 16',
    'chamou de doente, 71% eram mesmo. Recall: dos doentes reais, o modelo pegou 83%.',
  ],
  // A probabilidade igual ao limiar já é prevista como positiva.
  [
    'matriz-confusao',
    { Limiar: 0.3, Cenário: 'spam' },
    { Recall: '1,00' },
    'P = 0,30 · real: e-mail normal · erro',
    'P = 0,27 · real: e-mail normal · acerto',
    'VP 18FN 0real e-mail normalFP 12VN 10',
  ],
  [
    'curva-roc',
    {},
    {},
    '15 ÷ 18 = 0,83',
    '6 ÷ 22 = 0,27',
    'A AUC (0,871)',
    'em 87,1% das vezes',
    'destes 40 casos é 0,457',
    'custo = −ln(0,80) = 0,223Acertou com confiança',
  ],
  ['curva-roc', { Limiar: 0.95, 'P(positivo)': 0.5 }, {}, '2 ÷ 18', '0 ÷ 22', '0,693Ficou perto do muro'],
  ['curva-roc', { 'P(positivo)': 0.39 }, {}, '0,942Errou: o custo já passa'],
  ['curva-roc', { 'P(positivo)': 0.1 }, {}, '2,303Errou com confiança', 'pesa como 22 acertos'],
  [
    'metricas-regressao',
    {},
    { MAE: '5,88', RMSE: '5,99', 'R²': '0,992', MAPE: '2,8%', 'Média dos resíduos': '-0,13' },
    'Se os resíduos formarem uma curva',
  ],
  [
    'metricas-regressao',
    { 'Valores reais': '0 x 0', 'Valores previstos': '0,5 1,5' },
    { MAE: '1,00', 'R²': '—', MAPE: '—', Correlação: '—' },
    'Ignorei o que não é número: x.',
    'O MAPE fica indefinido',
    // Os números do eixo têm as casas de que precisam.
    '-1,5-1-0,50',
  ],
  [
    'metricas-regressao',
    { 'Valores reais': '1 2 3', 'Valores previstos': '1 2' },
    {},
    '(agora: 3 reais e 2 previstos)',
  ],
  [
    'validacao-cruzada',
    {},
    { Rodadas: '5', 'Acurácia média': '70,0%', 'Desvio entre rodadas': '29,2 p.p.' },
    'fold 150%fold 2100%fold 3100%fold 475%fold 525%',
  ],
  [
    'validacao-cruzada',
    { Método: 'holdout' },
    { Rodadas: '1', 'Acurácia média': '80,0%', 'Desvio entre rodadas': '—' },
  ],
  [
    'validacao-cruzada',
    { Método: 'estratificado' },
    { 'Acurácia média': '75,0%', 'Desvio entre rodadas': '22,4 p.p.' },
  ],
  [
    'validacao-cruzada',
    { Método: 'bootstrap', repetições: 10 },
    { Rodadas: '10' },
    'amostra 10',
    'ficaram de fora em média',
  ],
  [
    'complexidade',
    {},
    { 'MSE treino': '0,094', 'MSE validação': '0,085', 'Melhor grau (validação)': '3' },
    'Ponto bom',
  ],
  ['complexidade', { Grau: 1 }, { 'MSE validação': '0,257' }, 'Underfitting'],
  // O erro já tinha subido no grau 6; no 8, cai um pouco por sorte.
  ['complexidade', { Grau: 8 }, { 'MSE validação': '0,112' }, 'Overfitting'],
  [
    'complexidade',
    { Grau: 12, 'Gráfico de baixo': 'aprendizado' },
    { 'MSE treino': '0,010', 'MSE validação': '0,154' },
    'Overfitting',
    'nº de exemplos (grau 12)',
  ],
  [
    'limiar-desbalanceamento',
    {},
    { Acurácia: '97,91%', 'Baseline "sempre negativo"': '99,00%', Precision: '0,290', F1: '0,418' },
    '75VP25FN184FP9.716VN',
    'está 1,09 ponto abaixo do baseline',
  ],
  [
    'limiar-desbalanceamento',
    { Proporção: 0, Limiar: 0.95 },
    { Acurácia: '99,52%', Precision: '1,000', Recall: '0,040' },
    'classe rara = 0,5%',
    'está a menos de 1 ponto acima',
  ],
  [
    'limiar-desbalanceamento',
    { Proporção: 3 },
    { Acurácia: '96,97%' },
    'a acurácia já se afasta do baseline (95,00%)',
  ],
];

// The first row can be checked by hand: with 15 VP, 3 FN, 6 FP and 16 VN, accuracy is 31 ÷ 40 =
// 0,78, precision 15 ÷ 21 = 0,71 and recall 15 ÷ 18 = 0,83. In the imbalanced one, (75 + 9.716) ÷
// 10.000 = 97,91%, which is 1,09 below the 99,00% of always answering negative.
test.each(CASOS)('%s com %j', async (id, mudancas, medidas, ...trechos) => {
  const lab = await abrirLab(id);
  for (const [rotulo, valor] of Object.entries(mudancas)) lab.mudar(rotulo, valor);
  expect(lab.medidas()).toMatchObject(medidas);
  // Pieces are searched in the text of the whole card, where table cells and axis labels run
  // together, as in 'VP 15FN 3'.
  for (const trecho of trechos) expect(lab.cartao.textContent).toContain(trecho);
});

test('cada cenário de previsão é lido pelo seu maior problema', async () => {
  const lab = await abrirLab('metricas-regressao');
  lab.clicar('Um erro enorme');
  expect(lab.cartao.textContent).toContain('há erros grandes pesando muito');
  lab.clicar('Erro sistemático');
  // A residual is the real value minus the predicted one, so −30,00 means predictions 30 too high
  // on average. Correlation ignores a constant shift and stays at 1,000, which is why the reading
  // must come from the mean residual.
  expect(lab.medidas()).toMatchObject({ Correlação: '1,000', 'Média dos resíduos': '-30,00' });
  expect(lab.cartao.textContent).toContain('é um erro sistemático (viés)');
});

test('sortear de novo muda a divisão sorteada, mas não os pedaços seguidos do arquivo', async () => {
  const lab = await abrirLab('validacao-cruzada');
  // Joins the fill colours of the rectangles into one string, a fingerprint of which examples fall
  // in which part.
  const divisao = () => [...lab.cartao.querySelectorAll('rect')].map((r) => r.getAttribute('fill')).join();
  const seguidos = divisao();
  lab.clicar('Sortear de novo');
  // The lab opens with folds cut in file order, so a new draw has nothing to change.
  expect(divisao()).toBe(seguidos);
  lab.mudar('Método', 'kfold-emb');
  // The reference is taken again after the change of method; comparing with the earlier one would
  // prove only that the methods differ.
  const sorteados = divisao();
  lab.clicar('Sortear de novo');
  expect(divisao()).not.toBe(sorteados);
});

test('o treino cobre todas as faixas de x, e a validação não sai do alcance dele', () => {
  const { pool, validacao } = gerarDados(1);
  const treino = pool.xs.slice(0, 15);
  // Multiplying by 15 and rounding down gives the band of an x, so 0.5 falls in band 7. Fifteen
  // different bands for 15 points mean that no two share one.
  expect(new Set(treino.map((x) => Math.floor(15 * x))).size).toBe(15);
  const [menor, maior] = extremos(treino);
  const [primeiro, ultimo] = extremos(validacao.xs);
  // Validation points beyond the training range would measure extrapolation, where a high-degree
  // polynomial can shoot off, so both ends are checked.
  expect(primeiro).toBeGreaterThanOrEqual(menor);
  expect(ultimo).toBeLessThanOrEqual(maior);
});
