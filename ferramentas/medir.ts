/*
 * Builds the page, serves it and prints how long it takes to redraw the labs, to open the course
 * and to open each article. The labs are measured on a build with the test topics, the course on a
 * build of its own, one after the other so that they don't compete for the processor. Both share
 * one browser and one temporary folder, which are released at the end even if a measurement fails.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { formatar } from '../public/src/formato';
import { mediana } from '../public/src/labs/math/estatistica';
import { cronometrarInicio, cronometrarTelas, LENTIDAO_DO_CELULAR, type Rede } from './abertura';
import { servirConstruida } from './construida';
import { esperarLabs, moverControles, TODOS_OS_LABS } from './controles';
import { abrirChromium } from './navegador';
import { ARTIGOS } from './telas';
import { comTopicosDeTeste } from './topicos';

/** Mede a página construída. Só relata: um tempo depende também do que mais o computador está fazendo. */

/** Um quadro da tela, a 60 por segundo: o tempo que um controle tem para redesenhar o laboratório. */
const QUADRO_MS = 16;

/** A primeira visita não deve demorar mais que tantas vezes o download dos arquivos. */
const FOLGA_DO_INICIO = 1.5;

const REDES: Rede[] = [
  { nome: '4G (10 Mbit/s)', limites: { megabits: 10, atrasoMs: 50 } },
  { nome: 'arquivos no próprio aparelho' },
];

const relatar = (ms: number, nome: string) => console.log(`${formatar(ms, 1).padStart(9)} ms  ${nome}`);

const pasta = mkdtempSync(join(tmpdir(), 'trevamo-medir-'));
const navegador = await abrirChromium();

async function medirLabs(): Promise<void> {
  const servidor = await servirConstruida(join(pasta, 'labs'), [comTopicosDeTeste]);
  const pagina = await navegador.newPage({ viewport: { width: 1280, height: 900 } });
  // The handler neither answers nor continues the request, so the interpreter stays unloaded and
  // takes no processor time from the redraws.
  await pagina.route('**/vendor/**', () => {});
  await pagina.goto(servidor.endereco + TODOS_OS_LABS);
  await esperarLabs(pagina);
  // The median of the repetitions keeps one slow redraw from deciding a control's place in the
  // list.
  const medidas = (await moverControles(pagina, 12))
    .map(({ lab, controle, ms }) => ({ nome: `${lab}: ${controle}`, ms: mediana(ms) }))
    .sort((a, b) => a.ms - b.ms);
  console.log('A mediana do redesenho de cada controle, os mais lentos por último:');
  for (const { nome, ms } of medidas) relatar(ms, ms > QUADRO_MS ? `⚠ ${nome}` : nome);
  await pagina.close();
  await servidor.encerrar();
}

async function medirCurso(): Promise<void> {
  const servidor = await servirConstruida(join(pasta, 'curso'));
  console.log(`\nO curso inteiro, com o processador ${LENTIDAO_DO_CELULAR} vezes mais lento.`);
  for (const rede of REDES) {
    const rodadas: Awaited<ReturnType<typeof cronometrarInicio>>[] = [];
    // A rodada a mais é a primeira, em que o servidor ainda comprime os arquivos.
    while (rodadas.length < 1 + 3) rodadas.push(await cronometrarInicio(navegador, servidor.endereco, rede));
    // Leaves out the warm-up round and takes the median of the other three.
    const tipico = (medida: keyof (typeof rodadas)[number]) =>
      mediana(rodadas.slice(1).map((r) => r[medida]));
    // A first visit of 3200 ms against a download of 2000 ms gives 1.6 and the warning; exactly
    // 1.5 still passes.
    const vezes = tipico('primeira') / tipico('download');
    const aviso = vezes > FOLGA_DO_INICIO ? '⚠ ' : '';
    console.log(`\nAté a tela inicial, com ${rede.nome}:`);
    relatar(tipico('download'), 'só baixar os arquivos');
    relatar(tipico('primeira'), `${aviso}primeira visita: ${formatar(vezes)} vezes o download`);
    relatar(tipico('seguinte'), 'visitas seguintes');
  }
  const artigos = (await cronometrarTelas(navegador, servidor.endereco, ARTIGOS)).sort((a, b) => a.ms - b.ms);
  console.log('\nPara abrir um artigo, os mais lentos por último:');
  relatar(mediana(artigos.map(({ ms }) => ms)), `a mediana dos ${artigos.length}`);
  // The list is in ascending order, so its last ten are the slowest; with fewer than ten, all are
  // shown.
  for (const { rota, ms } of artigos.slice(-10)) relatar(ms, rota);
  await servidor.encerrar();
}

try {
  await medirLabs();
  await medirCurso();
} finally {
  await navegador.close();
  rmSync(pasta, { recursive: true, force: true });
}
