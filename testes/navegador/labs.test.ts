import type { Page } from 'playwright-core';
import { beforeAll, expect, test } from 'vitest';
import { defeitosDosDesenhos } from '../../ferramentas/desenhos';
import { abrirPagina } from './pagina';

/**
 * Um controle redesenha seu laboratório dentro de um quadro da tela: 16 ms, a 60 por segundo. O limite é o
 * dobro porque os testes rodam em computadores ocupados; a lista impressa mostra quem está perto dele.
 */
const LIMITE_MS = 32;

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
  const titulos = await pagina.locator('.lab > h3:first-child').allTextContents();
  expect(titulos.filter((titulo) => !titulo.includes('Laboratório: '))).toEqual([]);
  expect(titulos).toHaveLength(await pagina.locator('.lab').count());
});

test('nenhum controle demora mais que um quadro para redesenhar', async () => {
  const medidas = await pagina.evaluate(medirControles);
  medidas.sort((a, b) => b.ms - a.ms);
  console.log(
    `Os dez redesenhos mais lentos:\n${medidas
      .slice(0, 10)
      .map((m) => `${m.ms.toFixed(1).padStart(6)} ms  ${m.lab}: ${m.controle}`)
      .join('\n')}`,
  );
  expect(medidas.filter((m) => m.ms > LIMITE_MS)).toEqual([]);
}, 300_000);

test('os desenhos não têm textos cortados nem um sobre o outro', async () => {
  expect(await defeitosDosDesenhos(pagina)).toEqual([]);
});

/**
 * Leva cada controle de cada laboratório aos extremos e ao meio, e cronometra o redesenho com o novo layout.
 * Fica a menor de cinco medidas: as outras medem também o que o computador fazia ao lado.
 */
function medirControles(): Medida[] {
  const medidas: Medida[] = [];
  for (const cartao of document.querySelectorAll<HTMLElement>('.lab')) {
    const lab = cartao.querySelector('h3')?.textContent ?? '';
    const cronometrar = (controle: string, mudar: (vez: number) => void) => {
      const tempos = Array.from({ length: 5 }, (_, vez) => {
        const inicio = performance.now();
        mudar(vez);
        void cartao.offsetHeight;
        return performance.now() - inicio;
      });
      medidas.push({ lab, controle, ms: Math.min(...tempos) });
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
