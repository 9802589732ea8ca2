/*
 * Lets the reader pick a user and a film and shows, with its numbers, how a neighbour-based
 * prediction of that rating is reached. Each control calls the same update, which reads them all,
 * asks prever for a result and rebuilds the matrix drawing, the candidate table, the metrics and
 * the written formula from it. The base decides what an index in that result means, a user or a
 * film, and the names, the table header and the highlighted cells must follow the same choice.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { ITENS, MATRIZ, type ModoSimilaridade, prever, USUARIOS } from './math/recomendacao';
import {
  aviso,
  conta,
  controles,
  deslizante,
  explicacao,
  grafico,
  metricas,
  paragrafo,
  selecao,
  tabela,
  texto,
} from './pecas';
import { s } from './svg';

type Base = 'usuario' | 'item';
type Previsao = ReturnType<typeof prever>;

/**
 * The table and the written formula share three decimals, so a similarity can be matched between
 * them by eye.
 */
const f3 = (v: number) => formatar(v, 3);

/** As posições e os nomes de uma lista, como opções de escolha. */
const numerar = (nomes: readonly string[]) => nomes.map((nome, i) => [String(i), nome] as const);

export function montar(container: HTMLElement): Limpeza {
  const usuario = selecao({ rotulo: 'Usuário', opcoes: numerar(USUARIOS), aoMudar: atualizar });
  // Options are indexes written as text, so '5' selects the sixth film.
  const item = selecao({ rotulo: 'Item', opcoes: numerar(ITENS), valor: '5', aoMudar: atualizar });
  const modo = selecao<ModoSimilaridade>({
    rotulo: 'Similaridade',
    opcoes: [
      ['centrada', 'Pearson (centrada na média)'],
      ['cosseno', 'Cosseno (notas cruas)'],
    ],
    aoMudar: atualizar,
  });
  const base = selecao<Base>({
    rotulo: 'Vizinhos baseados em',
    opcoes: [
      ['usuario', 'Usuários parecidos (user-based)'],
      ['item', 'Itens parecidos (item-based)'],
    ],
    aoMudar: atualizar,
  });
  // Each of the five users has four others to be compared with, hence the maximum. In the item
  // base there are five other films, so k leaves at least one of them out.
  const vizinhos = deslizante({ rotulo: 'Vizinhos k = ', min: 1, max: 4, valor: 2, aoMudar: atualizar });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 560px' });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🎬 Laboratório: filtragem colaborativa'),
    paragrafo(
      'Cinco pessoas deram notas de 1 a 5 a seis filmes; as células vazias são filmes que a pessoa ainda não viu. Escolha uma célula: se ela já tem nota, ela é escondida durante a conta e comparada com a previsão. Os vizinhos são os mais parecidos com similaridade positiva que avaliaram o item; só eles entram na média ponderada.',
    ),
    controles([usuario, item, modo, base, vizinhos].map((controle) => controle.elemento)),
    desenho,
    resultado,
  );
  atualizar();
  return () => {};

  function atualizar() {
    // Option values are strings, and the === comparisons with row and column positions in the
    // drawing would fail unless they became numbers first.
    const u = Number(usuario.valor);
    const i = Number(item.valor);
    const porUsuario = base.valor === 'usuario';
    const r = prever(MATRIZ, u, i, { k: vizinhos.valor, modo: modo.valor, base: base.valor });
    // Holds user indexes or film indexes depending on the base, so it can only be read together
    // with porUsuario.
    const escolhidos = new Set(r.vizinhos.map((v) => v.indice));
    // Comparam-se usuários pela coluna de um item, ou itens pela linha de um usuário.
    const [nomes, alvo, coluna] = porUsuario
      ? [USUARIOS, USUARIOS[u]!, ITENS[i]!]
      : [ITENS, ITENS[i]!, USUARIOS[u]!];
    // Only the displayed prediction is limited. In the centred mode a mean of 4.5 plus an
    // adjustment of 0.9 gives 5.4: the metric and the error use 5, while the written formula still
    // ends in 5.4.
    const prevista = Math.min(5, Math.max(1, r.previsao));

    // Outlines the ratings that enter the average: cells in the target film's column when users
    // are compared, and in the target user's row when films are.
    desenho.replaceChildren(
      desenharMatriz(u, i, (a, b) =>
        porUsuario ? b === i && escolhidos.has(a) : a === u && escolhidos.has(b),
      ),
    );
    // The candidates are copied before sorting because sort works in place and would reorder the
    // array inside r. A null real rating means the cell is empty, so there is no error to compute
    // and a dash takes its place.
    resultado.replaceChildren(
      tabela(
        ['Candidato', 'Em comum', 'Similaridade', `Nota para ${coluna}`, 'Papel'],
        [...r.candidatos]
          .sort((a, b) => b.similaridade - a.similaridade)
          .map((c) => [
            nomes[c.indice],
            c.comuns,
            f3(c.similaridade),
            c.nota ?? 'sem nota',
            papel(c, escolhidos.has(c.indice)),
          ]),
        'tabela-dados compacta',
      ),
      metricas(
        ['Previsão (limitada a 1–5)', formatar(prevista)],
        ['Nota real', r.real ?? 'ainda sem nota'],
        ['Erro absoluto', r.real === null ? '—' : formatar(Math.abs(prevista - r.real))],
      ),
      conta(
        r.semVizinhos
          ? `${porUsuario ? 'Nenhum vizinho com similaridade positiva avaliou este item' : `${coluna} não avaliou nenhum item com similaridade positiva`}: a previsão cai na média de ${alvo} = ${f3(r.mediaAlvo)}.`
          : escreverConta(r, alvo, modo.valor),
      ),
      r.semVizinhos
        ? aviso(
            'Sem vizinhos úteis, o sistema não tem em que se apoiar, como no cold start. Tente outro item ou outra similaridade.',
          )
        : explicacao(
            'Troque k, a similaridade e a base: com poucos co-avaliados a similaridade é instável (um vizinho com 2 itens em comum pode ter 1,0 ou −1,0 por acaso), e a média ponderada muda bastante.',
          ),
    );
  }
}

/** Por que um candidato entrou na média, ou por que ficou de fora. */
function papel({ nota, similaridade }: Previsao['candidatos'][number], escolhido: boolean): string {
  // The order of the tests matters. A candidate without a rating must be caught before the
  // similarity is looked at, or one with 0.9 would be described as outside the k. What remains
  // with a positive similarity did rate the item but lost its place to closer candidates.
  if (escolhido) return 'vizinho';
  if (nota === null) return 'não avaliou';
  return similaridade > 0 ? 'fora dos k mais parecidos' : 'similaridade ≤ 0';
}

/**
 * Needs at least one neighbour, since an empty list would leave empty brackets; the caller checks
 * semVizinhos first. The final figure comes from r.previsao and not from the rounded terms, so
 * redoing the sum by hand can differ in the last digit.
 */
function escreverConta(r: Previsao, alvo: string, modo: ModoSimilaridade): string {
  const somar = (parcelas: string[]) => parcelas.join(' + ');
  const sims = somar(r.vizinhos.map((v) => f3(v.similaridade)));
  if (modo === 'cosseno') {
    // Similarities 0.9 and 0.6 with ratings 5 and 3 give (4.5 + 1.8) ÷ 1.5 = 4.2.
    const termos = somar(r.vizinhos.map((v) => `${f3(v.similaridade)} × ${v.nota}`));
    return `previsão = Σ sim × nota ÷ Σ sim = (${termos}) ÷ (${sims}) = ${f3(r.previsao)}`;
  }
  // Neighbours contribute their distance from their own mean, so a generous rater doesn't push the
  // prediction up. With a target mean of 3, the terms 0.8 × (5 − 4) and 0.4 × (2 − 3) give 3 + 0.4
  // ÷ 1.2 ≈ 3.333.
  const termos = somar(r.vizinhos.map((v) => `${f3(v.similaridade)} × (${v.nota} − ${formatar(v.media)})`));
  return `previsão = média de ${alvo} + Σ sim × (nota − média do vizinho) ÷ Σ sim = ${formatar(r.mediaAlvo)} + [${termos}] ÷ (${sims}) = ${f3(r.previsao)}`;
}

/**
 * ehVizinha takes the row first and then the column, and hides from the drawing which base is in
 * use.
 */
function desenharMatriz(u: number, i: number, ehVizinha: (a: number, b: number) => boolean) {
  const [largura, altura] = [62, 34];
  // Six columns of 62 starting at 70 end at 442, and five rows of 34 starting at 40 end at 210,
  // just inside the 460 × 232 canvas. More films or users would need a larger one.
  const x = (coluna: number) => 70 + largura * coluna;
  const y = (linha: number) => 40 + altura * linha;
  const nome = (letra: string, escolhido: boolean) => ({
    style: `--letra: ${letra}${escolhido ? '; fill: var(--texto); font-weight: 700' : ''}`,
  });

  const celula = (nota: number | null, a: number, b: number) => {
    const alvo = a === u && b === i;
    // The target's outline wins over a neighbour's, and its '?' appears whether or not the cell
    // has a rating.
    const borda = alvo ? 'var(--erro)' : ehVizinha(a, b) ? 'var(--ok)' : null;
    // The fill grows stronger by 0.1 for each point, from 0.18 for a rating of 1 to 0.58 for a 5.
    // An empty cell takes a surface colour at full opacity instead.
    return [
      s('rect', {
        x: x(b) + 2,
        y: y(a) + 2,
        width: largura - 4,
        height: altura - 4,
        rx: 5,
        fill: nota === null ? 'var(--superficie-2)' : 'var(--serie-1)',
        'fill-opacity': nota === null ? 1 : 0.08 + 0.1 * nota,
        stroke: borda ?? 'var(--borda)',
        'stroke-width': borda ? 3 : 1,
      }),
      texto(x(b) + largura / 2, y(a) + 21, alvo ? '?' : (nota ?? '·'), 'middle', {
        style: alvo
          ? '--letra: 15px; fill: var(--texto); font-weight: 700'
          : '--letra: 13px; fill: var(--texto)',
      }),
    ];
  };

  return grafico(
    460,
    232,
    'Matriz de notas de cinco usuários para seis filmes, com a célula alvo e os vizinhos destacados',
    ITENS.map((titulo, b) => texto(x(b) + largura / 2, 28, titulo, 'middle', nome('10.5px', b === i))),
    USUARIOS.map((pessoa, a) => texto(62, y(a) + 20, pessoa, 'end', nome('12px', a === u))),
    MATRIZ.map((linha, a) => linha.map((nota, b) => celula(nota, a, b))),
  );
}
