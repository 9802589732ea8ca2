/*
 * Builds a three-step project from tiny placeholders, so the expected programs can be read whole.
 */
import { expect, test } from 'vitest';
import { montarProjeto } from '../../public/content/ml/projetos/montar';

test('cada etapa começa com o código pronto das anteriores e termina no seu esqueleto ou na sua solução', () => {
  // Step 2 has an empty skeleton, which shows that its heading still ends with a line break.
  const etapa = (n: number) => ({
    titulo: `T${n}`,
    enunciado: `<p>E${n}</p>`,
    esqueleto: n === 2 ? '' : `x${n} = None`,
    dica: `D${n}`,
    codigo: `x${n} = ${n}`,
    verificacao: `V${n}`,
  });
  const [primeira, segunda, terceira] = montarProjeto({
    prefixo: 'pab',
    setup: 'S',
    etapas: [1, 2, 3].map(etapa),
  });
  expect(primeira!.template).toBe('# Etapa 1: T1\nx1 = None');
  expect(segunda!.template).toBe('# Etapa 1: T1\nx1 = 1\n# Etapa 2: T2\n');
  // Template and solution share the solved steps 1 and 2 and differ just in the last line: `x3 =
  // None` against `x3 = 3`.
  expect(terceira).toEqual({
    id: 'pab-03',
    titulo: 'T3',
    enunciado: expect.stringMatching(/etapa 3 de 3.*<p>E3<\/p>$/s),
    setup: 'S',
    template: '# Etapa 1: T1\nx1 = 1\n# Etapa 2: T2\nx2 = 2\n# Etapa 3: T3\nx3 = None',
    dica: 'D3',
    solucao: '# Etapa 1: T1\nx1 = 1\n# Etapa 2: T2\nx2 = 2\n# Etapa 3: T3\nx3 = 3',
    verificacao: expect.stringMatching(/\nV3$/),
  });
});
