import { soma } from '../../src/labs/math/comum';
import {
  type Cor,
  comCasas,
  type Desenho,
  emDuasLarguras,
  larguraDoTexto,
  paineis,
  quebrar,
  texto,
} from './base';
import { type Eixo, grafico, LARGURA_DOS_NOMES, type Marca } from './grafico';
import { legendaDeCores } from './legenda';
import { barras, pontos, rotulo, segmentos } from './marcas';

/** Desenhos com uma linha para cada coisa comparada e um só eixo de valores. */

export interface OpcoesLinhas {
  /** Um valor por série, na ordem delas; `null` onde a linha não tem aquela série. */
  linhas: readonly { nome: string; valores: readonly (number | null)[] }[];
  /** A cor e o nome de cada série, que viram a legenda. Sem isto, há uma só, sem legenda. */
  series?: readonly (readonly [cor: Cor, nome: string])[];
  eixo: Eixo;
  /** Como os valores se escrevem junto das marcas; sem isto, como os do eixo. */
  formato?: (valor: number) => string;
  titulo?: string;
  nota?: string;
  largura?: number;
}

/**
 * Um ponto para cada valor, com o número ao lado; os da mesma linha são ligados por um traço. Outras marcas, como
 * uma `referencia`, ficam por baixo dos pontos; nelas, y é o número da linha.
 *
 * @example
 * comparacao({
 *   series: [[2, 'treino'], [1, 'teste']],
 *   linhas: [{ nome: 'árvore', valores: [100, 76] }, { nome: 'floresta', valores: [100, 84] }],
 *   eixo: { de: 60, ate: 100, formato: (v) => `${v}%` },
 * })
 */
export function comparacao(opcoes: OpcoesLinhas, ...outras: Marca[]): Desenho {
  const formato = formatoDe(opcoes);
  const linhas = opcoes.linhas.map((_, y) => valoresDe(opcoes, y).sort((a, b) => a.valor - b.valor));
  const tracos = linhas.flatMap((valores, y) =>
    valores.length > 1 ? [[valores[0]!.valor, y, valores.at(-1)!.valor, y] as const] : [],
  );
  return emLinhas(opcoes, [
    ...outras,
    segmentos(tracos, { cor: 'borda', largura: 4 }),
    // De dois valores iguais, o de baixo aparece como um anel.
    ...linhas.flatMap((valores, y) =>
      valores.map(({ valor, cor }, i) =>
        pontos([[valor, y]], { cor, raio: valor === valores[i + 1]?.valor ? 8 : 5.5 }),
      ),
    ),
    ...linhas.flatMap((valores, y) =>
      valores.map(({ valor, cor }, i) => {
        const lado = i === valores.length - 1 ? 'direita' : i ? 'acima' : 'esquerda';
        return rotulo(valor, y, formato(valor), { cor, lado, folga: 10, negrito: true });
      }),
    ),
  ]);
}

/**
 * Uma barra deitada por linha, feita de uma parte de cada série. A parte traz o seu valor quando ele cabe; com mais
 * de uma, a barra traz o total na ponta, a não ser com `semTotal`. Deixe no eixo um lugar para ele.
 *
 * @example
 * empilhadas({
 *   series: [[2, 'espera'], [1, 'geração']],
 *   linhas: [{ nome: 'modelo A', valores: [0.3, 2.7] }],
 *   eixo: { de: 0, ate: 4, titulo: 'segundos' },
 * })
 */
export function empilhadas(opcoes: OpcoesLinhas & { semTotal?: boolean }, ...outras: Marca[]): Desenho {
  const formato = formatoDe(opcoes);
  const marcas = opcoes.linhas.flatMap((_, linha) => {
    const partes = valoresDe(opcoes, linha);
    const ate = (quantas: number) => soma(partes.slice(0, quantas).map((p) => p.valor));
    const total = ate(partes.length);
    const desenhadas = partes.map(({ valor, cor }, i): Marca => {
      const [inicio, fim, escrito] = [ate(i), ate(i + 1), formato(valor)];
      const barra = barras([[linha, fim]], { cor, base: inicio, deitadas: true, opacidade: 0.45 });
      return (plano) => {
        const [x1, x2] = [plano.x(inicio), plano.x(fim)];
        const cabe = partes.length > 1 && larguraDoTexto(escrito) + 4 < x2 - x1;
        const dentro = cabe ? texto((x1 + x2) / 2, plano.y(linha) + 4, escrito, { ancora: 'middle' }) : '';
        if (cabe) plano.rotulos.ocupar((x1 + x2) / 2, plano.y(linha) + 4, escrito, { ancora: 'middle' });
        return barra(plano) + dentro;
      };
    });
    if (opcoes.semTotal) return desenhadas;
    return [
      ...desenhadas,
      rotulo(total, linha, formato(total), { lado: 'direita', folga: 5, negrito: true }),
    ];
  });
  return emLinhas(opcoes, [...marcas, ...outras]);
}

function valoresDe({ linhas, series }: OpcoesLinhas, linha: number): { valor: number; cor: Cor }[] {
  return linhas[linha]!.valores.flatMap((valor, i) =>
    valor === null ? [] : [{ valor, cor: series?.[i]?.[0] ?? 1 }],
  );
}

const formatoDe = ({ formato, eixo, linhas }: OpcoesLinhas) =>
  formato ?? eixo.formato ?? comCasas(linhas.flatMap((l) => l.valores.filter((v) => v !== null)));

/** O gráfico com a altura que os nomes das linhas pedem, e a legenda embaixo. */
function emLinhas(opcoes: OpcoesLinhas, marcas: Marca[]): Desenho {
  const { linhas, series, eixo, titulo, nota } = opcoes;
  const categorias = linhas.map((l) => l.nome);
  return emDuasLarguras(opcoes.largura ?? 520, (largura) => {
    const maisAlto = Math.max(...categorias.map((nome) => quebrar(nome, LARGURA_DOS_NOMES * largura).length));
    const alturaDosDados = linhas.length * Math.max(38, 14 * maisAlto + 12);
    const desenho = grafico(
      { largura, alturaDosDados, titulo, nota, x: { grade: true, ...eixo }, y: { categorias } },
      ...marcas,
    );
    return series ? paineis([desenho, legendaDeCores(series, { largura })], 1) : desenho;
  });
}
