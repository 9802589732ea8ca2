import { defineConfig } from 'vitest/config';

// Um projeto por vez, e poucos arquivos juntos onde cada teste abre outros processos: quem mede tempo ou espera
// por um limite não pode disputar os núcleos com todos os outros.
export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'modulos',
          environment: 'jsdom',
          include: ['testes/**/*.test.ts'],
          exclude: ['testes/navegador/**', 'testes/python/**'],
          sequence: { groupOrder: 0 },
        },
      },
      {
        test: {
          name: 'python',
          environment: 'node',
          include: ['testes/python/**/*.test.ts'],
          sequence: { groupOrder: 1 },
          maxWorkers: 4,
          testTimeout: 120_000,
          hookTimeout: 300_000,
        },
      },
      {
        test: {
          name: 'navegador',
          environment: 'node',
          include: ['testes/navegador/**/*.test.ts'],
          globalSetup: ['testes/navegador/preparar.ts'],
          sequence: { groupOrder: 2 },
          maxWorkers: 4,
          testTimeout: 60_000,
          hookTimeout: 120_000,
        },
      },
    ],
  },
});
