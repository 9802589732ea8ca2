import type { Browser, Page } from 'playwright-core';

/** Cronometra a abertura do curso e dos artigos num celular simulado. */

export const LENTIDAO_DO_CELULAR = 4;

export interface Rede {
  nome: string;
  /** Sem isto, a velocidade é a do próprio computador. */
  limites?: { megabits: number; atrasoMs: number };
}

/** Usa uma aba de um perfil novo, com o processador e a rede freados. */
async function noCelular<T>(navegador: Browser, rede: Rede, usar: (pagina: Page) => Promise<T>): Promise<T> {
  const pagina = await navegador.newPage({ viewport: { width: 390, height: 844 } });
  const sessao = await pagina.context().newCDPSession(pagina);
  await sessao.send('Emulation.setCPUThrottlingRate', { rate: LENTIDAO_DO_CELULAR });
  if (rede.limites) {
    const bytesPorSegundo = (rede.limites.megabits * 1e6) / 8;
    await sessao.send('Network.enable');
    await sessao.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: rede.limites.atrasoMs,
      downloadThroughput: bytesPorSegundo,
      uploadThroughput: bytesPorSegundo,
    });
  }
  // O Python carrega depois, à parte. Barrá-lo com `route` desligaria o cache, que é o que se quer medir.
  await pagina.addInitScript(`
    globalThis.Worker = class extends EventTarget { postMessage() {} terminate() {} };
    globalThis.depoisDePintar = () => new Promise((feito) => {
      requestAnimationFrame(() => setTimeout(() => feito(performance.now())));
    });
    globalThis.primeiraTela = new Promise((feito) => {
      addEventListener('DOMContentLoaded', () => feito(depoisDePintar()));
    });
  `);
  try {
    return await usar(pagina);
  } finally {
    await pagina.close();
  }
}

async function visitar(pagina: Page, endereco: string): Promise<number> {
  await pagina.goto('about:blank');
  await pagina.goto(endereco, { timeout: 120_000 });
  await pagina.locator('main h1').waitFor();
  return pagina.evaluate('primeiraTela');
}

/** Os milissegundos até a tela inicial, sem cache e com ele, e os de só baixar os mesmos arquivos. */
export async function cronometrarInicio(navegador: Browser, endereco: string, rede: Rede) {
  const { arquivos, ...visitas } = await noCelular(navegador, rede, async (pagina) => {
    const primeira = await visitar(pagina, endereco);
    const arquivos = await pagina.evaluate(() => performance.getEntriesByType('resource').map((r) => r.name));
    // O navegador só guarda o código compilado na segunda visita: a terceira é a de quem já estuda aqui.
    await visitar(pagina, endereco);
    return { primeira, seguinte: await visitar(pagina, endereco), arquivos };
  });
  const download = await noCelular(navegador, rede, async (pagina) => {
    await pagina.goto(`${endereco}data/central-ajuda.json`);
    return pagina.evaluate(
      async (levas) => {
        const inicio = performance.now();
        for (const leva of levas) await Promise.all(leva.map(async (url) => (await fetch(url)).text()));
        return performance.now() - inicio;
      },
      [[endereco], arquivos],
    );
  });
  return { ...visitas, download };
}

/** Os milissegundos entre pedir cada tela e vê-la pintada, na primeira vez que ela é aberta. */
export function cronometrarTelas(navegador: Browser, endereco: string, rotas: readonly string[]) {
  return noCelular(navegador, { nome: 'local' }, async (pagina) => {
    await visitar(pagina, endereco);
    const tempos: { rota: string; ms: number }[] = [];
    for (const rota of rotas) {
      const ms = await pagina.evaluate<number>(`new Promise((feito) => {
        const inicio = performance.now();
        addEventListener('hashchange', async () => feito((await depoisDePintar()) - inicio), { once: true });
        location.hash = ${JSON.stringify(rota)};
      })`);
      tempos.push({ rota, ms });
    }
    return tempos;
  });
}
