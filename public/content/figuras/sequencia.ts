import {
  type Cor,
  type Desenho,
  emDuasLarguras,
  larguraDoTexto,
  quebrar,
  segmento,
  seta,
  setaPor,
  tag,
  texto,
  tinta,
  tracos,
} from './base';

export interface Mensagem<Nome extends string = string> {
  de: Nome;
  /** Igual a `de`, a seta volta a quem a mandou: um trabalho que ele faz sozinho. */
  para: Nome;
  texto: string;
  cor?: Cor;
  /** Costuma marcar as respostas. */
  tracejada?: boolean;
}

const PEQUENO = { tamanho: 11 };
const ENTRELINHA = 13;
const MARGEM = 6;

/**
 * Quem diz o quê a quem, de cima para baixo: uma coluna por participante e uma seta por mensagem.
 *
 * @example
 * sequencia({
 *   participantes: { app: 'Seu código', modelo: 'Modelo' },
 *   mensagens: [
 *     { de: 'app', para: 'modelo', texto: '1. pergunta' },
 *     { de: 'modelo', para: 'app', texto: '2. resposta', tracejada: true },
 *   ],
 * })
 */
export function sequencia<Nome extends string>(opcoes: {
  participantes: Record<Nome, string>;
  mensagens: readonly Mensagem<NoInfer<Nome>>[];
  largura?: number;
}): Desenho {
  const { participantes, mensagens } = opcoes;
  const nomes = Object.keys(participantes) as Nome[];

  return emDuasLarguras(opcoes.largura ?? 520, (largura) => {
    const coluna = largura / nomes.length;
    const xDe = (nome: Nome) => coluna * (nomes.indexOf(nome) + 0.5);
    const titulos = nomes.map((nome) => quebrar(participantes[nome], coluna - 14, { negrito: true }));
    const alturaDaCaixa = 12 + 15 * Math.max(...titulos.map((t) => t.length));

    let y = 8 + alturaDaCaixa + 6;
    const setas = mensagens.map(({ de, para, texto: dito, cor = 'texto-sec', tracejada }) => {
      const [x1, x2] = [xDe(de), xDe(para)];
      // Entre vizinhos, o texto pode passar um pouco das duas colunas: cada mensagem tem a sua faixa.
      const linhas = quebrar(dito, Math.max(Math.abs(x2 - x1) - 8, 0.5 * largura), PEQUENO);
      const metade = Math.max(...linhas.map((l) => larguraDoTexto(l, PEQUENO))) / 2;
      const meio = Math.min(largura - MARGEM - metade, Math.max(MARGEM + metade, (x1 + x2) / 2));
      const escritas = linhas.map((l) =>
        texto(meio, (y += ENTRELINHA), l, { ...PEQUENO, ancora: 'middle', contorno: true }),
      );
      const altura = y + 8;
      y += de === para ? 28 : 16;
      const volta = [
        [x1, altura],
        [x1 + 24, altura],
        [x1 + 24, altura + 12],
        [x1, altura + 12],
      ] as const;
      const traco = { cor, tracejada };
      return (de === para ? setaPor(volta, traco) : seta(x1, altura, x2, altura, traco)) + escritas.join('');
    });

    const colunas = nomes.map((nome, i) => {
      const [x, linhas] = [xDe(nome), titulos[i]!];
      const caixa = { x: x - coluna / 2 + 4, y: 8, width: coluna - 8, height: alturaDaCaixa, rx: 7 };
      const alto = 8 + (alturaDaCaixa - 15 * linhas.length) / 2;
      return [
        segmento(x, 8 + alturaDaCaixa, x, y, { cor: 'borda' }),
        tag('rect', { ...caixa, ...tracos({}), fill: tinta('superficie') }),
        ...linhas.map((l, n) => texto(x, alto + 11.5 + 15 * n, l, { ancora: 'middle', negrito: true })),
      ].join('');
    });
    return { largura, altura: y + 8, svg: colunas.join('') + setas.join('') };
  });
}
