import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { formatar } from '../public/src/formato';
import { mediana } from '../public/src/labs/math/estatistica';
import { servirConstruida } from './construida';
import { esperarLabs, moverControles, TODOS_OS_LABS } from './controles';
import { abrirChromium } from './navegador';
import { comTopicosDeTeste } from './topicos';

/** Mede a página construída. Só relata: um tempo depende também do que mais o computador está fazendo. */

/** Um quadro da tela, a 60 por segundo: o tempo que um controle tem para redesenhar o laboratório. */
const QUADRO_MS = 16;

const relatar = (ms: number, nome: string) => console.log(`${formatar(ms, 1).padStart(9)} ms  ${nome}`);

const pasta = mkdtempSync(join(tmpdir(), 'trevamo-medir-'));
const navegador = await abrirChromium();

async function medirLabs(): Promise<void> {
  const servidor = await servirConstruida(join(pasta, 'labs'), [comTopicosDeTeste]);
  const pagina = await navegador.newPage({ viewport: { width: 1280, height: 900 } });
  await pagina.route('**/vendor/**', () => {});
  await pagina.goto(servidor.endereco + TODOS_OS_LABS);
  await esperarLabs(pagina);
  const medidas = (await moverControles(pagina, 12))
    .map(({ lab, controle, ms }) => ({ nome: `${lab}: ${controle}`, ms: mediana(ms) }))
    .sort((a, b) => a.ms - b.ms);
  console.log('A mediana do redesenho de cada controle, os mais lentos por último:');
  for (const { nome, ms } of medidas) relatar(ms, ms > QUADRO_MS ? `⚠ ${nome}` : nome);
  await pagina.close();
  await servidor.encerrar();
}

try {
  await medirLabs();
} finally {
  await navegador.close();
  rmSync(pasta, { recursive: true, force: true });
}
