import { execFile } from 'node:child_process';
import { existsSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';

const rodar = promisify(execFile);

const PASTA = resolve(import.meta.dirname, '../../.python');
const MONTAGEM = join(import.meta.dirname, 'ambiente.py');

/** Primeiro a versão que a página usa. Para as mais novas não há os pacotes nas versões do curso. */
const CANDIDATOS = ['python3.12', 'python3.11', 'python3', 'python'];
const SERVE = 'import ensurepip, sys; sys.exit(not (3, 11) <= sys.version_info[:2] <= (3, 12))';

interface Opcoes {
  pasta?: string;
  avisar?(mensagem: string): void;
}

/** O caminho de um Python com numpy, scipy, pandas e scikit-learn, montado na primeira vez. */
export async function prepararAmbiente({ pasta = PASTA, avisar }: Opcoes = {}): Promise<string> {
  const pronto = join(pasta, 'ambiente/bin/python');
  if (existsSync(pronto)) return pronto;

  const python = await acharPython();
  if (!python) {
    throw new Error(
      'Instale o Python 3.11 ou 3.12 para rodar o curso neste computador. No Debian e no Ubuntu, o pacote é python3.11-venv ou python3.12-venv.',
    );
  }
  avisar?.(
    'Instalando numpy, pandas e scikit-learn, só desta vez: são uns 400 MB, e pode levar alguns minutos…',
  );
  const montagem = rodar(python, ['-I', MONTAGEM, pasta]);
  // Quem fecha o curso antes da hora não deixa o pip trabalhando sozinho.
  process.once('exit', () => montagem.child.kill());
  await montagem.catch((causa) => {
    throw new Error('O pip não conseguiu instalar numpy, pandas e scikit-learn; confira a internet.', {
      cause: causa,
    });
  });
  return pronto;
}

async function acharPython(): Promise<string | undefined> {
  for (const candidato of CANDIDATOS) {
    const serve = await rodar(candidato, ['-c', SERVE]).then(
      () => true,
      () => false,
    );
    if (serve) return candidato;
  }
  return undefined;
}
