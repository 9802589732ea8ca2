/** Um Python deste computador, à espera de pedidos. */

import { spawn } from 'node:child_process';
import { createInterface } from 'node:readline';
import type { Readable, Writable } from 'node:stream';
import { fileURLToPath } from 'node:url';
import { LIMITE_SAIDA } from '../../public/src/py/runner-core';

const PAROU = new Error('O Python deste computador parou.');

const MOTOR = fileURLToPath(new URL('motor.py', import.meta.url));

export interface Processo {
  /** Manda uma linha e espera a resposta dela; falha se o processo acabar antes. */
  perguntar(linha: string): Promise<string>;
  encerrar(): void;
  /** Cumpre-se quando não sobrou nada do processo: nem ele, nem o que ele abriu, nem a pasta dele. */
  fim: Promise<void>;
}

export function abrirProcesso(python: string): Processo {
  const filho = spawn(python, ['-I', '-X', 'utf8', MOTOR, String(LIMITE_SAIDA)], {
    stdio: ['pipe', 'pipe', 'ignore', 'pipe'],
    // Num grupo só dele, um Ctrl+C no terminal não derruba o vigia antes do programa que ele vigia.
    detached: true,
  });
  // O vigia do motor escuta a última: fechá-la é a ordem para acabar com tudo.
  const [entrada, saida, , vida] = filho.stdio as unknown as [Writable, Readable, null, Writable];
  const encerrar = () => void vida.destroy();

  let acabou = false;
  const esperando: { responder(linha: string): void; falhar(motivo: Error): void }[] = [];

  const respostas = createInterface({ input: saida });
  respostas.on('line', (linha) => esperando.shift()?.responder(linha));
  respostas.on('close', () => {
    acabou = true;
    encerrar();
    for (const { falhar } of esperando.splice(0)) falhar(PAROU);
  });
  // Escrever para um processo que acabou de morrer dá erro aqui; o fechamento acima já conta o que houve.
  entrada.on('error', () => {});

  return {
    perguntar: (linha) =>
      new Promise((responder, falhar) => {
        if (acabou) return falhar(PAROU);
        esperando.push({ responder, falhar });
        entrada.write(`${linha}\n`);
      }),
    encerrar,
    fim: new Promise((acabar) => {
      filho.on('close', () => acabar());
      filho.on('error', () => acabar());
    }),
  };
}
