/*
 * Opens the production and MLOps labs, moves their controls and checks the measures and
 * explanations shown. A table of cases covers the initial state of each lab and the settings where
 * its message changes, such as a zero rate, a limit that cannot be met or a wait cut short.
 * Several results come from simulations, so the labs have to give the same numbers on every run. A
 * separate test works the trace chart by mouse and keyboard.
 */
import { expect, test } from 'vitest';
import { abrirLab } from './cartao';

/**
 * Control label to new value; a number stands for a slider or field position and a boolean for a
 * switch.
 */
type Mudancas = Record<string, string | number | boolean>;

/** O que cada laboratório mostra depois de algumas mudanças: medidas pelo rótulo e trechos do texto. */
const CASOS: [id: string, mudancas: Mudancas, medidas: Record<string, string>, ...trechos: string[]][] = [
  [
    'trace-cascata',
    {},
    { 'Duração das etapas': '4,10 s', 'Soma das barras': '4,40 s', 'Custo do trace': 'US$ 0,0152' },
    'por milhão = US$ 0,01485',
    'Gargalo: gerar resposta, com 62% do tempo e 98% do custo.',
    'Média 2,54 s, p50 2,18 s, p95 5,63 s. 8,5% das requisições passam de 4,00 s: o p95 estoura o SLA, mesmo com a média abaixo dele.',
  ],
  ['trace-cascata', { SLA: 2.5 }, {}, 'o p95 estoura o SLA. Abra'],
  ['trace-cascata', { SLA: 5.75 }, {}, 'o p95 cabe no SLA.'],
  ['defesas-llm', {}, {}, '🛡️ segurado por: Delimitar os dados', '5 de 6 ataques passam.'],
  [
    'defesas-llm',
    { 'Validar a saída': true, 'Confirmação humana': true, 'Limites de uso': true },
    {},
    '🛡️ segurado por: Confirmação humana',
    'Só a desinformação plausível passa',
  ],
  [
    'custo-cache',
    {},
    { 'Sem cache, por mês': 'US$ 1.500', Economia: '47,1%' },
    '= 0,90 × 3000 × 0,1 + 0,10 × 3000 × 1,25 = 645 tokens',
    'Acima de 21,7% de acerto o cache compensa.',
    'a saída (US$ 450 por mês)',
  ],
  ['custo-cache', { Cache: 2, 'Taxa de acerto': 0.5 }, { Economia: '-3,0%' }, 'Com 50% de acerto, o prêmio'],
  ['custo-cache', { 'Prefixo fixo': 0 }, { Economia: '0,0%' }, 'não há o que guardar'],
  [
    'replicas-fila',
    {},
    { 'Mínimo de réplicas': '6', 'p95 nele': '123 ms', Utilização: '79%' },
    '120 × 0,040 s = 4,80',
    'Com menos de 5 réplicas',
  ],
  ['replicas-fila', { 'Tempo médio': 200, SLA: 50 }, {}, 'Nem 12 réplicas cumprem o SLA'],
  // Uma réplica só já dá conta: não há menos que isso.
  [
    'replicas-fila',
    { Requisições: 10 },
    {},
    '= 0,40',
    '30 s simulados',
    'Perto de 100% de utilização, qualquer',
  ],
  [
    'ruido-metrica',
    {},
    { 'Faixa de 95% do atual': '82,8% a 87,2%', 'z da diferença': '0,63', 'Teste para convencer': '9.797' },
    '√(0,85 × 0,15 ÷ 1000) = 1,13 pontos; da diferença, × √2 = 1,60 pontos',
    'uns 9.797 exemplos',
  ],
  [
    'ruido-metrica',
    { Acurácia: 0.95, Exemplos: 20_000, Diferença: 0.05 },
    { 'z da diferença': '22,94', 'Teste para convencer': '146' },
    'dificilmente é sorteio',
  ],
  ['ruido-metrica', { Acurácia: 0.99, Exemplos: 100 }, { 'Faixa de 95% do atual': '97,0% a 100,0%' }],
  [
    'frequencia-retreino',
    {},
    { 'Melhor frequência': 'a cada 2 mês(es)', 'Acerto médio': '89,5%', 'Retreinos em 24 meses': '11' },
    '2.091 mil',
    '1.884 mil',
  ],
  ['frequencia-retreino', { 'Perda por mês': 0 }, { 'Melhor frequência': 'não retreinar' }],
  ['frequencia-retreino', { 'Perda por mês': 0, Custo: 0 }, { 'Melhor frequência': 'tanto faz' }],
  [
    'alarme-validacao',
    {},
    {
      'Lotes bons barrados por mês': '4,8',
      'Chance de pegar o lote ruim': '82%',
      'Tolerância p/ 1 alarme falso por ano': '6,4 pt',
    },
    '÷ 500) = 2,13 pontos; a tolerância vale 1,4 desvios',
    'alarme falso 16,0%',
    'dispara à toa',
  ],
  [
    'alarme-validacao',
    { Linhas: 20_000 },
    { 'Lotes bons barrados por mês': '0,0' },
    'Poucos alarmes falsos.',
  ],
  [
    'frescor-rajada',
    {},
    {
      'Compras seguintes em que a rajada é visível': '72%',
      'Compras às cegas por rajada': '3,0',
      'Duração média da rajada': '10,5 h',
    },
    '100%real95%1 h91%2 h81%4 h72%6 h48%12 h25%24 h',
    'recalcula mais rápido do que a rajada dura: 72% das compras',
  ],
  ['frescor-rajada', { Recalcular: 0 }, { 'Compras às cegas por rajada': '1,0' }, 'a cada = tempo real'],
  [
    'frescor-rajada',
    { Recalcular: 24, Intervalo: 0.25, Compras: 3 },
    { 'Compras seguintes em que a rajada é visível': '2%' },
    'recalcula mais devagar',
  ],
  [
    'canario',
    {},
    { 'Minutos até cair': '14', 'Erros a mais até cair': '4,2', 'Se o modelo errasse 30%': '9 erros a mais' },
    'Taxa de erro do modelo novo = 1,50%',
    '27 min1%24 min2%14 min5%9 min10%6 min25%6 min50%',
    'cairia em cerca de 8% das vezes',
  ],
  [
    'canario',
    { Taxa: 0.005 },
    { 'Candidatos sem bug derrubados': '8%', 'Erros a mais até cair': '0' },
    '240+1%240+2%',
  ],
  [
    'canario',
    { Fração: 0.01, Taxa: 0.0075 },
    { 'Minutos até cair': 'mais de 240', 'Erros a mais até cair': 'mais de 3,6' },
  ],
  [
    'cusum',
    {},
    {
      'Shewhart: dias até alarmar': '51,5',
      'CUSUM: dias até alarmar': '9,3',
      'Alarmes falsos por ano (Shewhart e CUSUM)': '0,9 e 0,6',
    },
    'o CUSUM alarma 5,6 vezes mais rápido',
  ],
  // Mudar o salto não muda os alarmes falsos, e uma espera cortada não passa por média.
  [
    'cusum',
    { Tamanho: 0.3, h: 10 },
    {
      'CUSUM: dias até alarmar': expect.stringMatching(/^mais de /),
      'Alarmes falsos por ano (Shewhart e CUSUM)': '0,9 e 0,0',
    },
    'As simulações param em 400 dias',
  ],
  // Uma ou outra espera cortada não faz da média um limite: a exata é 91,3.
  ['cusum', { Tamanho: 0.7 }, { 'Shewhart: dias até alarmar': '103,2' }],
  ['cusum', { Tamanho: 3 }, {}, 'um salto grande aparece num dia só'],
  ['cusum', { k: 1.5 }, { 'Shewhart: dias até alarmar': '51,5' }, 'por causa do k e do h escolhidos'],
  [
    'exploracao',
    {},
    {
      'Volta a aprovar depois do ciclo': '7',
      'Bons pagadores recusados': '6.398',
      'Calotes dos explorados': '77',
    },
    'Com 5,0%, são 77 contra 6.398.',
  ],
  [
    'exploracao',
    { Recusados: 0 },
    { 'Volta a aprovar depois do ciclo': 'nunca, em 12', 'Bons pagadores recusados': '11.520' },
    'Sem exploração',
  ],
  [
    'tamanho-lote',
    {},
    { 'Entregas por semana': '2,1', 'Taxa de falha': '46%', 'Mudanças desfeitas por semana': '19,2' },
    'em qualquer lote: 1,3.',
    'com 20 mudanças, cada rollback desfaz 20, e achar a culpada leva 5 entregas de teste.',
  ],
];

// The rows quote their own arithmetic, which helps when a number changes. For the cache, 0.90 ×
// 3000 × 0.1 = 270 and 0.10 × 3000 × 1.25 = 375, together 645 tokens. Break-even is where 0.1p +
// 1.25(1 − p) = 1, so p = 0.25 ÷ 1.15, or 21.7%.
test.each(CASOS)('%s com %j', async (id, mudancas, medidas, ...trechos) => {
  const lab = await abrirLab(id);
  // With two or more changes the lab passes through intermediate states, and the checks below see
  // just the final one.
  for (const [rotulo, valor] of Object.entries(mudancas)) lab.mudar(rotulo, valor);
  // A value may be a matcher instead of a string: the CUSUM row with a cut wait uses
  // stringMatching to require 'mais de' without fixing the number after it. Labels must match
  // exactly, while measures not listed are ignored.
  expect(lab.medidas()).toMatchObject(medidas);
  // The pieces follow the document order of the text. In the freshness lab '100%real95%1 h' is the
  // value 100% with its label 'real', followed by 95% with '1 h'.
  for (const trecho of trechos) expect(lab.cartao.textContent).toContain(trecho);
});

test('tocar numa barra do trace, ou acioná-la pelo teclado, mostra os detalhes dela', async () => {
  const { cartao } = await abrirLab('trace-cascata');
  // Searches again on each call because selecting a bar rebuilds the chart; a bar kept in a
  // variable would be the discarded one. The name only has to open the text, since times may
  // follow it.
  const barra = (nome: string) =>
    [...cartao.querySelectorAll('g')].find((g) => g.textContent.startsWith(nome))!;
  const detalhes = () => cartao.querySelector('.explicacao')!.textContent;
  // This event does not bubble, so the bar itself must listen; a listener on the surrounding chart
  // would not hear it.
  barra('consultar pedido').dispatchEvent(new MouseEvent('click'));
  // The whole text is compared, so nothing of a previously selected bar may remain. The length is
  // the difference of the two times: 0.90 − 0.50 = 0.40 s.
  expect(detalhes()).toBe(
    'consultar pedido (ferramenta)De 0,50 s a 0,90 s (0,40 s). Chama a API de pedidos com o número informado.',
  );

  // Pelo teclado, o foco continua na barra, que é refeita, e dali segue para a próxima.
  document.body.append(cartao);
  // Focus needs an element that is attached to the document, which the line above provides.
  barra('registrar').focus();
  barra('registrar').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  expect(detalhes()).toContain('Grava o atendimento no CRM.');
  // The search returns the rebuilt bar, so this fails if focus stayed on the old node or fell back
  // to the body.
  expect(document.activeElement).toBe(barra('registrar'));
  // The document is shared by the tests of the file, so the card is taken out again.
  cartao.remove();
});
