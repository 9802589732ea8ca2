import { createHash } from 'node:crypto';
import { copyFileSync, existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { PACOTES } from '../public/src/py/runner-core';

/** O que o navegador pede do próprio interpretador; vem no pacote do npm. */
const NUCLEO = [
  'pyodide.mjs',
  'pyodide.asm.js',
  'pyodide.asm.wasm',
  'python_stdlib.zip',
  'pyodide-lock.json',
];

/** Uma conexão muda por mais tempo que isto está perdida. */
const SILENCIO_MS = 8_000;

interface Opcoes {
  /** Onde fica a distribuição. Se a pasta existe, está completa. */
  destino: string;
  /** O pacote `pyodide` instalado pelo npm. */
  nucleo: string;
  /** De onde vêm os pacotes de Python; termina em "/". */
  cdn: string;
  avisar(mensagem: string): void;
}

interface PacotePython {
  depends: string[];
  file_name: string;
  sha256: string;
}

/**
 * Põe no lugar o interpretador inteiro, ou nada. O que já chegou espera numa pasta ao lado, e a próxima
 * chamada continua daí.
 */
export async function trazerDistribuicao({ destino, nucleo, cdn, avisar }: Opcoes): Promise<void> {
  if (existsSync(destino)) return;
  const parcial = `${destino}.parcial`;
  mkdirSync(parcial, { recursive: true });

  const { packages } = JSON.parse(readFileSync(join(nucleo, 'pyodide-lock.json'), 'utf8'));
  const pacotes = comDependencias(PACOTES, packages);
  for (const [i, { file_name, sha256 }] of pacotes.entries()) {
    const arquivo = join(parcial, file_name);
    if (existsSync(arquivo)) continue;
    avisar(`Baixando ${file_name} (${i + 1} de ${pacotes.length})`);
    const conteudo = await baixar(new URL(file_name, cdn));
    if (createHash('sha256').update(conteudo).digest('hex') !== sha256) {
      throw new Error(`O arquivo ${file_name} chegou com defeito`);
    }
    writeFileSync(`${arquivo}.novo`, conteudo);
    renameSync(`${arquivo}.novo`, arquivo);
  }
  for (const nome of NUCLEO) copyFileSync(join(nucleo, nome), join(parcial, nome));
  renameSync(parcial, destino);
}

function comDependencias(nomes: string[], pacotes: Record<string, PacotePython>): PacotePython[] {
  const achados = new Set(nomes);
  // Um conjunto percorrido enquanto cresce passa também pelo que entrou no caminho.
  for (const nome of achados) for (const dependencia of pacotes[nome]!.depends) achados.add(dependencia);
  return [...achados].map((nome) => pacotes[nome]!);
}

async function baixar(url: URL): Promise<Buffer> {
  const desistencia = new AbortController();
  const relogio = setTimeout(() => desistencia.abort(), SILENCIO_MS);
  try {
    const resposta = await fetch(url, { signal: desistencia.signal });
    if (!resposta.ok || !resposta.body) throw new Error(`status ${resposta.status}`);
    const pedacos: Uint8Array[] = [];
    for await (const pedaco of resposta.body) {
      pedacos.push(pedaco);
      relogio.refresh();
    }
    return Buffer.concat(pedacos);
  } catch (causa) {
    throw new Error(`Não consegui baixar o Python do curso de ${url.host}`, { cause: causa });
  } finally {
    clearTimeout(relogio);
  }
}
