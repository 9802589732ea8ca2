import { labs } from '../../public/src/labs/index';

// O jsdom não desenha: nos testes, um pixel da tela vale uma unidade do gráfico.
Object.assign(globalThis, {
  DOMPoint: class {
    constructor(
      public x: number,
      public y: number,
    ) {}
    matrixTransform = () => this;
  },
});
Object.assign(SVGElement.prototype, { getScreenCTM: () => null, setPointerCapture: () => {} });

/** Um laboratório montado, para usar como o estudante: pelos rótulos que ele lê. */
export async function abrirLab(id: string) {
  const cartao = document.createElement('section');
  (await labs[id]!()).montar(cartao);

  const textoDe = (elemento: Element, seletor: string) => elemento.querySelector(seletor)?.textContent ?? '';

  function controle(rotulo: string) {
    const doRotulo = [...cartao.querySelectorAll('label')].find((l) =>
      l.textContent.trim().startsWith(rotulo),
    );
    const achado = doRotulo?.control ?? cartao.querySelector(`[aria-label="${rotulo}"]`);
    if (!achado) throw new Error(`Não há controle "${rotulo}" no laboratório ${id}.`);
    return achado as HTMLInputElement;
  }

  return {
    cartao,
    controle,
    mudar(rotulo: string, valor: string | number | boolean) {
      const campo = controle(rotulo);
      if (typeof valor === 'boolean') campo.checked = valor;
      else campo.value = String(valor);
      for (const nome of ['input', 'change']) campo.dispatchEvent(new Event(nome, { bubbles: true }));
    },
    clicar(texto: string) {
      const botao = [...cartao.querySelectorAll('button')].find((b) => b.textContent.includes(texto));
      if (!botao) throw new Error(`Não há botão "${texto}" no laboratório ${id}.`);
      botao.click();
    },
    /** O valor de cada medida, pelo rótulo dela. */
    medidas: () =>
      Object.fromEntries(
        [...cartao.querySelectorAll('.metrica')].map((m) => [textoDe(m, '.rotulo'), textoDe(m, '.valor')]),
      ),
  };
}
