import type { Page } from 'playwright-core';

/** Os defeitos que um desenho não pode ter: um texto sobre outro, ou um texto que sai do quadro. */
export function defeitosDosDesenhos(pagina: Page): Promise<string[]> {
  return pagina.evaluate(() => {
    // Um encosto de um ou dois pixels ainda se lê.
    const FOLGA = 2;
    const defeitos: string[] = [];
    for (const svg of document.querySelectorAll('svg')) {
      const quadro = svg.getBoundingClientRect();
      const textos = [...svg.querySelectorAll('text')]
        .map((t) => ({ texto: t.textContent?.trim() ?? '', r: t.getBoundingClientRect() }))
        .filter(({ texto, r }) => texto && r.width > 0);
      const onde = svg.getAttribute('aria-label')?.slice(0, 60) ?? 'desenho sem nome';
      textos.forEach(({ texto, r }, i) => {
        const cortado =
          r.left < quadro.left - 1 ||
          r.right > quadro.right + 1 ||
          r.top < quadro.top - FOLGA ||
          r.bottom > quadro.bottom + FOLGA;
        if (cortado) defeitos.push(`"${texto}" sai do quadro (${onde})`);
        for (const outro of textos.slice(i + 1)) {
          const largura = Math.min(r.right, outro.r.right) - Math.max(r.left, outro.r.left);
          const altura = Math.min(r.bottom, outro.r.bottom) - Math.max(r.top, outro.r.top);
          // A caixa de um texto é mais alta que as letras: linhas vizinhas podem se tocar.
          if (largura > FOLGA && altura > 0.3 * Math.min(r.height, outro.r.height)) {
            defeitos.push(`"${texto}" encosta em "${outro.texto}" (${onde})`);
          }
        }
      });
    }
    return defeitos;
  });
}
