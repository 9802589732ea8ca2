import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'modulos',
          environment: 'jsdom',
          include: ['testes/**/*.test.ts'],
          exclude: ['testes/navegador/**', 'testes/python/**'],
        },
      },
      {
        // Python de verdade: estes testes dividem os núcleos com os processos que abrem.
        test: {
          name: 'python',
          environment: 'node',
          include: ['testes/python/**/*.test.ts'],
          testTimeout: 120_000,
          hookTimeout: 300_000,
        },
      },
      {
        test: {
          name: 'navegador',
          environment: 'node',
          include: ['testes/navegador/**/*.test.ts'],
          testTimeout: 60_000,
          hookTimeout: 120_000,
        },
      },
    ],
  },
});
