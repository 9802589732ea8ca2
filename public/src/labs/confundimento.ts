/*
 * Shows how a naive comparison of recovery rates can point the other way from one made within each
 * severity group. Two sliders for who gets treated and one for the true effect join the fixed
 * hospital figures in a single call to confundimento, whose result feeds the bars, the table and
 * the closing text. No result is kept between runs: a change of a control recomputes the numbers
 * and replaces both panels. The controls must therefore exist before the first update reads them.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { confundimento } from './math/estatistica';
import {
  aviso,
  controles,
  deslizante,
  explicacao,
  grafico,
  paragrafo,
  porcento,
  tabela,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/** Os pacientes do hospital e a parte deles que se recupera sem o tratamento. */
const HOSPITAL = { nLeve: 600, baseLeve: 0.9, nGrave: 400, baseGrave: 0.5 };

/** As diferenças que cabem no gráfico; a barra de uma maior para na borda, e o número diz quanto é. */
const MENOR = -0.4;
const MAIOR = 0.2;

/** Onde o gráfico começa, depois dos nomes. */
const ESQUERDA = 202;

/**
 * Turns a difference into a horizontal position: −0.4 lands at 202 and 0.2 at 500, which puts zero
 * at about 400.7. Bars grow left or right from there.
 */
const x = escala(MENOR, MAIOR, ESQUERDA, 500);

/** Uma diferença em pontos percentuais, com o sinal à vista. O que se mostra como zero não tem sinal. */
function pp(v: number): string {
  // The fraction becomes points, so 0.05 reads as 5,0. The unit ends in a full stop, and a
  // sentence that closes with this text adds none of its own.
  return `${v >= 0 ? '+' : ''}${formatar(100 * v, 1)} p.p.`;
}

export function montar(container: HTMLElement): Limpeza {
  // Neither share can reach 0 or 1, so both groups keep treated and untreated patients. At the
  // lowest setting 0.05 × 400 still leaves 20 severe patients treated; at 0 a rate in the table
  // would become 0 ÷ 0.
  const tratados = (rotulo: string, valor: number) =>
    deslizante({
      rotulo,
      min: 0.05,
      max: 0.95,
      passo: 0.05,
      valor,
      formato: (v) => porcento(v),
      aoMudar: atualizar,
    });
  const tl = tratados('Leves tratados: ', 0.2);
  const tg = tratados('Graves tratados: ', 0.8);
  const ef = deslizante({
    rotulo: 'Efeito verdadeiro: ',
    min: -0.1,
    max: 0.1,
    passo: 0.01,
    valor: 0.05,
    formato: pp,
    aoMudar: atualizar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🔀 Laboratório: quando a comparação ingênua inverte o sinal'),
    paragrafo(
      'Um hospital tem 600 pacientes leves (90% se recuperam sem o tratamento) e 400 graves (50%). O tratamento soma o mesmo efeito nos dois grupos. Mude quem recebe o tratamento: se ele vai para os graves, os tratados parecem piores, só porque já estavam piores.',
    ),
    controles(tl.elemento, tg.elemento, ef.elemento),
    desenho,
    resultado,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const r = confundimento({ ...HOSPITAL, tratLeve: tl.valor, tratGrave: tg.valor, efeito: ef.valor });
    // At the starting values 114 + 176 of the 440 treated recover (65.9%) against 432 + 40 of the
    // 560 untreated (84.3%), so the naive difference is −18.4 points while the adjusted one is +5.
    // The 0.005 floor stops an adjusted effect close to zero, whose sign says little, from
    // counting as a reversal.
    const paradoxo = Math.sign(r.ingenua) !== Math.sign(r.ajustada) && Math.abs(r.ajustada) > 0.005;
    // Um grupo pequeno arredonda os recuperados para pessoas inteiras, e a diferença dele muda um pouco.
    const emCadaGrupo =
      pp(r.leve.dif) === pp(r.grave.dif)
        ? `em cada grupo o tratamento muda a recuperação em ${pp(r.ajustada)}`
        : `dentro dos grupos o tratamento muda a recuperação em ${pp(r.ajustada)}, em média`;
    const grupo = (nome: string, { ct, nt, cc, nc, dif }: typeof r.leve) => [
      nome,
      `${ct} de ${nt} (${porcento(ct / nt, 1)})`,
      `${cc} de ${nc} (${porcento(cc / nc, 1)})`,
      pp(dif),
    ];

    desenho.replaceChildren(desenharBarras(r.ingenua, r.ajustada, ef.valor));
    resultado.replaceChildren(
      tabela(
        ['Grupo', 'Tratados que se recuperaram', 'Não tratados', 'Diferença'],
        [
          grupo('Leves (600)', r.leve),
          grupo('Graves (400)', r.grave),
          [
            el('b', null, 'Todos'),
            porcento(r.tratados, 1),
            porcento(r.controles, 1),
            el('b', null, pp(r.ingenua)),
          ],
        ],
        'tabela compacta',
      ),
      paradoxo
        ? aviso(
            `Paradoxo de Simpson: ${emCadaGrupo}, mas no total os tratados parecem ${pp(r.ingenua)}, porque a gravidade decide quem recebe o tratamento e também a recuperação: é um confundidor.`,
          )
        : explicacao(
            `A ajustada compara tratados e não tratados dentro de cada grupo e pondera pelo tamanho dos grupos: (600 × ${pp(r.leve.dif)} + 400 × ${pp(r.grave.dif)}) ÷ 1.000 = ${pp(r.ajustada)} Iguale os dois controles de tratados e a ingênua coincide com a ajustada: sem confundimento, não há o que ajustar.`,
          ),
    );
  }
}

function desenharBarras(ingenua: number, ajustada: number, verdadeiro: number) {
  const barras = [
    ['Comparação ingênua', ingenua, 'var(--erro)'],
    ['Ajustada pela gravidade', ajustada, 'var(--serie-1)'],
    ['Efeito verdadeiro', verdadeiro, 'var(--texto-sec)'],
  ] as const;
  return grafico(
    520,
    128,
    `Diferença na taxa de recuperação: ingênua ${pp(ingenua)}, ajustada pela gravidade ${pp(ajustada)}, efeito verdadeiro ${pp(verdadeiro)}`,
    barras.map(([nome, valor, fill], i) => {
      // Rows start at 14, 46 and 78, so the last bar ends at 98, still within the zero line drawn
      // from 8 to 110.
      const alto = 14 + 32 * i;
      const ponta = x(Math.min(MAIOR, Math.max(MENOR, valor)));
      // An SVG rect cannot have a negative width, so the bar starts at the smaller of zero and
      // tip. For −0.184 the tip is near 309.3 and the bar runs about 91.4 units up to zero.
      return [
        texto(ESQUERDA - 4, alto + 14, nome, 'end', { style: '--letra: 12px; fill: var(--texto)' }),
        s('rect', {
          x: Math.min(x(0), ponta),
          y: alto,
          width: Math.abs(ponta - x(0)),
          height: 20,
          rx: 3,
          fill,
        }),
        rotularBarra(pp(valor), ponta, alto + 14),
      ];
    }),
    vertical(x(0), [8, 110], { stroke: 'var(--texto-sec)' }),
    texto(x(0), 124, '0', 'middle'),
  );
}

/** O número fica depois da ponta da barra; se ali faltar espaço, do outro lado do zero. */
function rotularBarra(valor: string, ponta: number, y: number) {
  // Room reserved for the number, in drawing units. It is a fixed allowance, not a measurement, so
  // longer text or a larger font needs a larger value.
  const LARGURA = 80;
  const positivo = ponta >= x(0);
  const cabe = positivo ? ponta + LARGURA < 520 : ponta - LARGURA > ESQUERDA;
  // Outward is right for a positive bar and left for a negative one, and a lack of room flips it.
  // A tip at 500 needs 580, more than 520, so the number goes left of zero; a tip at 202 has no
  // room on its left, so the number goes right of zero.
  const aDireita = positivo === cabe;
  const lugar = (cabe ? ponta : x(0)) + (aDireita ? 4 : -4);
  return texto(lugar, y, valor, aDireita ? 'start' : 'end', {
    style: 'fill: var(--texto); font-weight: 700',
  });
}
