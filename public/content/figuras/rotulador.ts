import { type EstiloTexto, larguraDoTexto } from './base';

interface Caixa {
  x: number;
  y: number;
  largura: number;
  altura: number;
}

export type Lado =
  | 'acima'
  | 'abaixo'
  | 'direita'
  | 'esquerda'
  | 'acima-direita'
  | 'acima-esquerda'
  | 'abaixo-direita'
  | 'abaixo-esquerda';

/** Guarda onde já há texto, ponto ou linha e acha, para cada rótulo, um lugar livre perto do seu alvo. */
export interface Rotulador {
  ocupar(x: number, y: number, texto: string, estilo?: EstiloTexto): void;
  ocuparPonto(x: number, y: number, raio: number): void;
  ocuparLinha(pontos: readonly (readonly [x: number, y: number])[]): void;
  /** A posição do texto junto de (x, y): o lado pedido, se estiver livre, ou o mais parecido que estiver. */
  colocar(
    x: number,
    y: number,
    texto: string,
    lado: Lado,
    estilo: EstiloTexto,
    folga: number,
  ): { x: number; y: number; ancora: 'start' | 'middle' | 'end' };
}

const LADOS: Record<Lado, { dx: number; dy: number; ancora: 'start' | 'middle' | 'end' }> = {
  acima: { dx: 0, dy: -1, ancora: 'middle' },
  direita: { dx: 1, dy: 0, ancora: 'start' },
  abaixo: { dx: 0, dy: 1, ancora: 'middle' },
  esquerda: { dx: -1, dy: 0, ancora: 'end' },
  'acima-direita': { dx: 0.7, dy: -0.7, ancora: 'start' },
  'acima-esquerda': { dx: -0.7, dy: -0.7, ancora: 'end' },
  'abaixo-direita': { dx: 0.7, dy: 0.7, ancora: 'start' },
  'abaixo-esquerda': { dx: -0.7, dy: 0.7, ancora: 'end' },
};

/** Todos os lados, dos mais próximos do pedido aos opostos. */
function aPartirDe(lado: Lado): Lado[] {
  const { dx, dy } = LADOS[lado];
  const proximidade = (l: Lado) => LADOS[l].dx * dx + LADOS[l].dy * dy;
  return (Object.keys(LADOS) as Lado[]).sort((a, b) => proximidade(b) - proximidade(a));
}

const sobrepoe = (a: Caixa, b: Caixa) =>
  a.x < b.x + b.largura && b.x < a.x + a.largura && a.y < b.y + b.altura && b.y < a.y + a.altura;

/** De quantos em quantos pixels uma linha ocupa o seu lugar: menos que a altura de uma letra. */
const PASSO_DA_LINHA = 6;

export function criarRotulador(largura: number, altura: number): Rotulador {
  const ocupadas: Caixa[] = [];
  const linhas: Caixa[] = [];

  const caixaDoTexto = (x: number, y: number, texto: string, estilo: EstiloTexto = {}): Caixa => {
    const tamanho = estilo.tamanho ?? 12;
    const l = larguraDoTexto(texto, estilo);
    const inicio = estilo.ancora === 'middle' ? x - l / 2 : estilo.ancora === 'end' ? x - l : x;
    return { x: inicio, y: y - 0.85 * tamanho, largura: l, altura: 1.1 * tamanho };
  };

  const livre = (c: Caixa) =>
    c.x >= 0 &&
    c.y >= 0 &&
    c.x + c.largura <= largura &&
    c.y + c.altura <= altura &&
    !ocupadas.some((outra) => sobrepoe(c, outra));

  const ocuparPonto = (x: number, y: number, raio: number, onde = ocupadas) =>
    void onde.push({ x: x - raio, y: y - raio, largura: 2 * raio, altura: 2 * raio });

  return {
    ocupar(x, y, texto, estilo) {
      // Uma categoria sem nome é só um vão no eixo.
      if (texto) ocupadas.push(caixaDoTexto(x, y, texto, estilo));
    },
    ocuparPonto: (x, y, raio) => ocuparPonto(x, y, raio),
    ocuparLinha(pontos) {
      // Uma curva que vai ao infinito não precisa ser seguida até lá.
      const perto = (v: number, limite: number) => Math.min(limite + 10, Math.max(-10, v));
      const trecho = pontos.map(([x, y]) => [perto(x, largura), perto(y, altura)] as const);
      for (const [i, [x, y]] of trecho.entries()) {
        const [x0, y0] = trecho[i - 1] ?? [x, y];
        const passos = Math.ceil(Math.hypot(x - x0, y - y0) / PASSO_DA_LINHA);
        for (let p = 1; p <= passos; p++)
          ocuparPonto(x0 + ((x - x0) * p) / passos, y0 + ((y - y0) * p) / passos, 1, linhas);
      }
    },
    colocar(x, y, texto, lado, estilo, folga) {
      const tamanho = estilo.tamanho ?? 12;
      const candidatos = [1, 2, 3.5, 5].flatMap((vezes) =>
        aPartirDe(lado).map((l) => {
          const { dx, dy, ancora } = LADOS[l];
          // O texto se apoia na linha de base: abaixo do alvo, desce a própria altura; ao lado, fica no meio.
          const descida = dy > 0 ? 0.85 * tamanho : dy < 0 ? -0.15 * tamanho : 0.35 * tamanho;
          const lugar = { x: x + dx * folga * vezes, y: y + dy * folga * vezes + descida, ancora };
          return { lugar, caixa: caixaDoTexto(lugar.x, lugar.y, texto, { ...estilo, ancora }) };
        }),
      );
      const livres = candidatos.filter(({ caixa }) => livre(caixa));
      const semLinha = livres.find(({ caixa }) => !linhas.some((linha) => sobrepoe(caixa, linha)));
      // Sobre uma linha um texto ainda se lê, pelo contorno; sobre outro texto, não.
      const { lugar, caixa } = semLinha ?? livres[0] ?? candidatos[0]!;
      ocupadas.push(caixa);
      return lugar;
    },
  };
}
