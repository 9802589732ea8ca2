/** Tudo o que o estilo deixa rolar por dentro: figuras, tabelas, fórmulas, código e saídas. */
const ROLAVEIS = '.figura, .formula, table, pre, .tabela-rolavel';

/**
 * Dá uma parada do Tab a cada região que rola, para que as setas a percorram, e só enquanto ela rola: no
 * computador, um artigo não ganha dezenas de paradas à toa. Vale para tudo o que um dia aparecer em `raiz`.
 */
export function rolarPeloTeclado(raiz: HTMLElement): void {
  const comParada = new WeakSet<HTMLElement>();
  let marcado = false;

  function rever(): void {
    marcado = false;
    const regioes = [...raiz.querySelectorAll<HTMLElement>(ROLAVEIS)];
    const rolam = regioes.map((r) => r.scrollWidth > r.clientWidth || r.scrollHeight > r.clientHeight + 1);
    regioes.forEach((regiao, i) => {
      if (rolam[i] && !regiao.hasAttribute('tabindex')) {
        regiao.tabIndex = 0;
        comParada.add(regiao);
      } else if (!rolam[i] && comParada.delete(regiao)) regiao.removeAttribute('tabindex');
    });
  }

  function marcar(): void {
    if (!marcado) requestAnimationFrame(rever);
    marcado = true;
  }

  new MutationObserver(marcar).observe(raiz, {
    childList: true,
    subtree: true,
    attributeFilter: ['open', 'hidden'],
  });
  window.addEventListener('resize', marcar);
}
