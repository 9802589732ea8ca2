import { expect, test } from 'vitest';
import { abrirLab } from './cartao';

/** Nos extremos dos controles, as frases continuam verdadeiras para os números ao lado delas. */
test.each<[id: string, mudancas: Record<string, string | number>, trecho: string]>([
  [
    'ab-bayesiano',
    { 'Visitas de A': 100_000, 'Conversões de A': 50, 'Visitas de B': 100_000, 'Conversões de B': 10 },
    'a decisão é A',
  ],
  ['ruido-metrica', { Acurácia: 0.99, Diferença: 0.05 }, 'não passa de 100%'],
  ['limiar-desbalanceamento', { Limiar: 0.05 }, 'seria melhor ignorar a classe rara'],
  ['voto-majoritario', { Árvores: 1 }, '1 independente (azul)'],
  // Duas árvores só se parecem quando as duas copiam: 0,6 × 0,6.
  ['voto-majoritario', { Correlação: 0.6 }, 'com correlação 0,360 (laranja)'],
  // Com 9 réplicas, o p95 de 30 s cabe no SLA, mas a fila cresce sem parar.
  ['replicas-fila', { Requisições: 230, SLA: 900 }, 'Mínimo de réplicas10'],
  ['otimizadores', { η: -2.85 }, '= 0,00141'],
  ['cestas', { 'Cestas de compras': `${[...Array(150).keys()]}\n`.repeat(2) }, 'São 22.350 regras'],
])('%s', async (id, mudancas, trecho) => {
  const lab = await abrirLab(id);
  for (const [rotulo, valor] of Object.entries(mudancas)) lab.mudar(rotulo, valor);
  expect(lab.cartao.textContent).toContain(trecho);
});

test.each([
  'arvore-impureza',
  'backprop-passos',
  'codificacao-normalizacao',
  'estatistica-descritiva',
  'metricas-regressao',
  'sigmoide',
])('%s não desenha nem escreve um número imenso', async (id) => {
  const { cartao } = await abrirLab(id);
  for (const campo of cartao.querySelectorAll<HTMLInputElement>('input[type=number], textarea')) {
    campo.value = campo.type === 'number' ? '1e308' : '1e308 -1e308 1e308';
    campo.dispatchEvent(new Event('input', { bubbles: true }));
  }
  expect(cartao.textContent).toContain('Valores grandes demais');
  expect(cartao.innerHTML).not.toMatch(/NaN|(\.000){10}/);
});
