import { type Cor, type Desenho, emDuasLarguras } from './base';
import { type Eixo, grafico } from './grafico';
import { blocos, pontos, regiao, rotulo, segmentos } from './marcas';

export interface Trilha {
  nome?: string;
  /** O que acontece num instante. O texto fica acima do ponto, ou onde couber. */
  eventos?: readonly { em: number; texto?: string; cor?: Cor }[];
  /** O que dura. O texto fica dentro do bloco, e tem que caber nele. */
  periodos?: readonly { de: number; ate: number; texto?: string; cor?: Cor; vazio?: boolean }[];
}

/**
 * O que acontece ao longo do tempo, numa ou em várias trilhas sobre o mesmo eixo. Uma `janela` pinta um intervalo
 * em todas elas.
 *
 * @example
 * linhaDoTempo({
 *   eixo: { de: 0, ate: 48, titulo: 'horas' },
 *   trilhas: [{ eventos: [{ em: 10, texto: 'compra' }] }, { periodos: [{ de: 0, ate: 24, texto: 'ontem' }] }],
 * })
 */
export function linhaDoTempo(opcoes: {
  eixo: Eixo & { de: number; ate: number };
  trilhas: readonly Trilha[];
  janela?: { de: number; ate: number; cor?: Cor };
  titulo?: string;
  nota?: string;
  largura?: number;
}): Desenho {
  const { eixo, trilhas, janela, titulo, nota } = opcoes;
  const eventos = trilhas.flatMap((trilha, y) => (trilha.eventos ?? []).map((e) => ({ ...e, y })));
  const marcas = [
    ...(janela ? [regiao([janela.de, -0.5, janela.ate, trilhas.length - 0.5], { cor: janela.cor })] : []),
    segmentos(
      trilhas.flatMap((trilha, y) => (trilha.periodos ? [] : [[eixo.de, y, eixo.ate, y] as const])),
      { cor: 'borda' },
    ),
    blocos(trilhas.flatMap((trilha, y) => (trilha.periodos ?? []).map((p) => ({ ...p, y })))),
    ...eventos.map(({ em, y, cor }) => pontos([[em, y]], { cor, raio: 5 })),
    ...eventos.flatMap(({ em, y, texto, cor }) =>
      texto ? [rotulo(em, y, texto, { cor, tamanho: 11 })] : [],
    ),
  ];
  const alturaDosDados = trilhas.length * (eventos.some((e) => e.texto) ? 56 : 38);
  const y = { categorias: trilhas.map((trilha) => trilha.nome ?? '') };
  return emDuasLarguras(opcoes.largura ?? 520, (largura) =>
    grafico({ largura, alturaDosDados, titulo, nota, x: eixo, y }, ...marcas),
  );
}
