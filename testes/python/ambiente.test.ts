/*
 * Builds real Python environments from fake packages in a temporary folder, with pip cut off from
 * the network. The first test checks concurrent preparation and pinned versions; the second
 * provokes three failures in turn and checks the message of each.
 */
import { execFileSync } from 'node:child_process';
import { existsSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { prepararAmbiente } from '../../interpretador/substituto/ambiente';
import { criarPacote } from './pacote';

let pasta: string;

beforeEach(() => {
  pasta = mkdtempSync(join(tmpdir(), 'trevamo-ambiente-'));
  // O pip só acha o que estiver nesta pasta.
  vi.stubEnv('PIP_NO_INDEX', '1');
  vi.stubEnv('PIP_FIND_LINKS', pasta);
});
afterEach(() => {
  // The variables are restored before the next test, which would otherwise inherit a broken PATH.
  vi.unstubAllEnvs();
  rmSync(pasta, { recursive: true });
});

test('dois que chegam juntos recebem o mesmo ambiente, com as versões do curso', async () => {
  const python = await prepararAmbiente();
  for (const pacote of [
    'numpy 1.26.4',
    'scipy 1.12.0',
    'pandas 2.2.3',
    'scikit-learn 1.6.1',
    'scikit-learn 1.7.0',
  ]) {
    const [nome = '', versao = ''] = pacote.split(' ');
    // Each fake package holds a single text file, enough for pip to install and list.
    criarPacote({ python, pasta, nome, versao, modulos: { [`${nome}.txt`]: versao } });
  }
  const destino = join(pasta, 'python');
  const [um, outro] = await Promise.all([
    prepararAmbiente({ pasta: destino }),
    prepararAmbiente({ pasta: destino }),
  ]);
  expect(um).toBe(outro);
  const instalados = execFileSync(um, ['-m', 'pip', 'list', '--format=freeze', '--exclude=pip'], {
    encoding: 'utf8',
  });
  // scikit-learn 1.7.0 is on offer too, so getting 1.6.1 shows that the version is fixed and not
  // simply the newest.
  expect(instalados).toContain('numpy==1.26.4\npandas==2.2.3\nscikit-learn==1.6.1\nscipy==1.12.0\n');
});

test('sem os pacotes ou sem Python, nada fica pela metade, e a mensagem diz o que fazer', async () => {
  const destino = join(pasta, 'python');
  await expect(prepararAmbiente({ pasta: destino })).rejects.toThrow('confira a internet');
  expect(existsSync(join(destino, 'ambiente'))).toBe(false);
  // No Debian, o Python vem sem o módulo que instala o pip.
  writeFileSync(join(pasta, 'ensurepip.py'), 'raise ImportError');
  // PYTHONPATH comes before the standard library, so the fake ensurepip hides the real one.
  vi.stubEnv('PYTHONPATH', pasta);
  await expect(prepararAmbiente({ pasta: destino })).rejects.toThrow('python3.11-venv');
  // The folder holds no Python executable, so the search fails before anything else can.
  vi.stubEnv('PATH', pasta);
  await expect(prepararAmbiente({ pasta: destino })).rejects.toThrow('Instale o Python 3.11 ou 3.12');
});
