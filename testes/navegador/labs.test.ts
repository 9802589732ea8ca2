import type { Page } from 'playwright-core';
import { beforeAll, expect, test } from 'vitest';
import { defeitosDosDesenhos } from '../../ferramentas/desenhos';
import { abrirPagina } from './pagina';

/** Um quadro da tela, a 60 por segundo: o tempo que um controle tem para redesenhar o laboratório. */
const QUADRO_MS = 16;

interface Medida {
  lab: string;
  controle: string;
  ms: number;
}

let pagina: Page;

beforeAll(async () => {
  pagina = await abrirPagina({ rota: '#/ml/todos-os-laboratorios/laboratorio' });
  // O playground vem depois do último laboratório.
  await pagina.locator('.playground').waitFor({ timeout: 60_000 });
});

test('todo laboratório aparece com seu título e sem avisar de falha', async () => {
  const semTitulo = await pagina
    .locator('.lab')
    .evaluateAll((cartoes) =>
      cartoes
        .filter((cartao) => !cartao.querySelector('h3')?.textContent?.includes('Laboratório: '))
        .map((cartao) => cartao.textContent),
    );
  expect(semTitulo).toEqual([]);
});

test('nenhum controle demora mais que um quadro para redesenhar', async () => {
  const medidas = await pagina.evaluate(medirControles, QUADRO_MS);
  medidas.sort((a, b) => b.ms - a.ms);
  console.log(
    `Os dez redesenhos mais lentos:\n${medidas
      .slice(0, 10)
      .map((m) => `${m.ms.toFixed(1).padStart(6)} ms  ${m.lab}: ${m.controle}`)
      .join('\n')}`,
  );
  expect(medidas.filter((m) => m.ms > QUADRO_MS)).toEqual([]);
}, 300_000);

test('os desenhos não têm textos cortados nem um sobre o outro', async () => {
  expect(await defeitosDosDesenhos(pagina)).toEqual([]);
});

/**
 * Leva cada controle de cada laboratório aos extremos e ao meio, e cronometra o redesenho com o novo layout.
 * Vale a menor medida: as outras medem também o que o computador fazia ao lado. Por isso quem passa do limite
 * tenta mais vezes.
 */
function medirControles(limite: number): Medida[] {
  const medidas: Medida[] = [];
  for (const cartao of document.querySelectorAll<HTMLElement>('.lab')) {
    const lab = cartao.querySelector('h3')?.textContent ?? '';
    const cronometrar = (controle: string, mudar: (vez: number) => void) => {
      let ms = Number.POSITIVE_INFINITY;
      for (let vez = 0; vez < 4 || (ms > limite && vez < 40); vez++) {
        const inicio = performance.now();
        mudar(vez);
        void cartao.offsetHeight;
        ms = Math.min(ms, performance.now() - inicio);
      }
      medidas.push({ lab, controle, ms });
    };
    const avisar = (campo: Element) => {
      for (const nome of ['input', 'change']) campo.dispatchEvent(new Event(nome, { bubbles: true }));
    };
    for (const barra of cartao.querySelectorAll<HTMLInputElement>('input[type=range]')) {
      const rotulo = barra.closest('label')?.textContent ?? '';
      const [min, max] = [Number(barra.min), Number(barra.max)];
      for (const parte of [0, 0.5, 1]) {
        cronometrar(`${rotulo} (${100 * parte}% da barra)`, (vez) => {
          // Um passo para lá e para cá: o mesmo valor duas vezes poderia sair de uma memória.
          barra.value = String(min + parte * (max - min) + (vez % 2 ? 1 : -1) * (Number(barra.step) || 0));
          avisar(barra);
        });
      }
    }
    for (const caixa of cartao.querySelectorAll<HTMLInputElement>('input[type=checkbox]')) {
      cronometrar(caixa.closest('label')?.textContent ?? '', () => caixa.click());
    }
    for (const lista of cartao.querySelectorAll('select')) {
      cronometrar(lista.closest('label')?.textContent ?? '', (vez) => {
        lista.selectedIndex = vez % lista.options.length;
        avisar(lista);
      });
    }
  }
  return medidas;
}
