import { type EstiloTexto, larguraDoTexto } from './base';

interface Caixa {
  x: number;
  y: number;
  largura: number;
  altura: number;
}

export type Lado = 'acima' | 'abaixo' | 'direita' | 'esquerda';

/** Guarda onde já há texto ou ponto num desenho e acha, para cada rótulo, um lugar livre perto do seu alvo. */
export interface Rotulador {
  ocupar(x: number, y: number, texto: string, estilo?: EstiloTexto): void;
  ocuparPonto(x: number, y: number, raio: number): void;
  /** A posição do texto junto de (x, y): o lado pedido, se estiver livre, ou o primeiro que estiver. */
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
};

const sobrepoe = (a: Caixa, b: Caixa) =>
  a.x < b.x + b.largura && b.x < a.x + a.largura && a.y < b.y + b.altura && b.y < a.y + a.altura;

export function criarRotulador(largura: number, altura: number): Rotulador {
  const ocupadas: Caixa[] = [];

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

  return {
    ocupar: (x, y, texto, estilo) => void ocupadas.push(caixaDoTexto(x, y, texto, estilo)),
    ocuparPonto: (x, y, raio) =>
      void ocupadas.push({ x: x - raio, y: y - raio, largura: 2 * raio, altura: 2 * raio }),
    colocar(x, y, texto, lado, estilo, folga) {
      const tamanho = estilo.tamanho ?? 12;
      const candidatos = [1, 2, 3.5, 5].flatMap((vezes) =>
        [lado, ...(Object.keys(LADOS) as Lado[])].map((l) => {
          const { dx, dy, ancora } = LADOS[l];
          // O texto se apoia na linha de base: abaixo do alvo, desce a própria altura; ao lado, fica no meio.
          const descida = dy > 0 ? 0.85 * tamanho : dy < 0 ? -0.15 * tamanho : 0.35 * tamanho;
          return { x: x + dx * folga * vezes, y: y + dy * folga * vezes + descida, ancora };
        }),
      );
      const lugar =
        candidatos.find((c) => livre(caixaDoTexto(c.x, c.y, texto, { ...estilo, ancora: c.ancora }))) ??
        candidatos[0]!;
      ocupadas.push(caixaDoTexto(lugar.x, lugar.y, texto, { ...estilo, ancora: lugar.ancora }));
      return lugar;
    },
  };
}
