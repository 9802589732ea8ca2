import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';

const NOMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const NO_MAC = ['/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'];

/** O caminho do Chromium deste computador, ou `null` quando não há nenhum. */
export function acharChromium(): string | null {
  const pastas = (process.env.PATH ?? '').split(delimiter);
  const candidatos = NOMES.flatMap((nome) => pastas.map((pasta) => join(pasta, nome)));
  return [...candidatos, ...NO_MAC].find(executavel) ?? null;
}

function executavel(caminho: string): boolean {
  try {
    accessSync(caminho, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** Abre o Chromium sem janela e sem as conversas que ele tem com a rede por conta própria. */
export async function abrirChromium(): Promise<Browser> {
  const caminho = acharChromium();
  if (!caminho) throw new Error('Não achei o Chromium nem o Chrome. Instale um deles e tente de novo.');
  return chromium.launch({
    executablePath: caminho,
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--disable-quic',
      '--no-first-run',
    ],
  });
}
