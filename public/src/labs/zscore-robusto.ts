/*
 * Mounts a lab that compares two outlier criteria, classic z-score and robust z-score, on one
 * sample. The sliders choose how many outliers join the fixed base and the value of the first.
 * Each change runs the whole path again: build the sample, analyse it, redraw the number line,
 * then replace the metrics, the worked formulas and the closing message. No result is kept between
 * changes except the analysis of the base alone, which the message uses as its starting point.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { amostra, analisar, BASE } from './math/anomalias';
import {
  aviso,
  conta,
  controles,
  corDeLetra,
  deslizante,
  explicacao,
  grafico,
  horizontal,
  legenda,
  metricas,
  paragrafo,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/**
 * Both types are derived from what the analysis returns, so a change there shows up here as a type
 * error.
 */
type Analise = ReturnType<typeof analisar>;
type Ponto = Analise['pontos'][number];

/**
 * Computed once at load: the "before" values of deviation and MAD in the masking message.
 */
const SEM_OUTLIERS = analisar(BASE);

/**
 * The points and the legend read the same table, so their colours cannot drift apart.
 */
const CORES = {
  normal: 'var(--serie-1)',
  ambos: 'var(--erro)',
  soRobusto: 'var(--aviso)',
  soClassico: 'var(--serie-3)',
};

function corDe({ classico, robusto }: Ponto): string {
  if (classico) return robusto ? CORES.ambos : CORES.soClassico;
  return robusto ? CORES.soRobusto : CORES.normal;
}

export function montar(container: HTMLElement): Limpeza {
  const qtd = deslizante({
    rotulo: 'Quantidade de outliers = ',
    min: 0,
    max: 6,
    valor: 3,
    aoMudar: atualizar,
  });
  const valor = deslizante({
    rotulo: 'Valor do primeiro outlier = ',
    min: 70,
    max: 200,
    passo: 5,
    valor: 90,
    aoMudar: atualizar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 640px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🔎 Laboratório: z-score contra z-score robusto'),
    paragrafo(
      `Vinte medições limpas (de ${BASE[0]} a ${BASE.at(-1)}, em torno de 52) mais alguns outliers que você controla. O critério clássico marca |z| > 3 com média e desvio; o robusto marca |0,6745·(x − mediana) ÷ MAD| > 3,5. Aumente a quantidade de outliers: eles inflam o desvio e escondem uns aos outros (mascaramento).`,
    ),
    controles(qtd.elemento, valor.elemento),
    desenho,
    legenda(
      [CORES.normal, 'normal'],
      [CORES.ambos, 'marcado pelos dois'],
      [CORES.soRobusto, 'só o robusto'],
      [CORES.soClassico, 'só o clássico'],
    ),
    painel,
  );
  // The drawing and the panel are still empty here; this first call fills them from the initial
  // slider values.
  atualizar();
  return () => {};

  function atualizar() {
    const a = analisar(amostra(qtd.valor, valor.valor));
    // Without an initial value, reduce needs at least one point. On a tie the first one stays.
    const maior = a.pontos.reduce((m, p) => (p.x > m.x ? p : m));

    desenho.replaceChildren(desenhar(a, maior.x));
    painel.replaceChildren(
      metricas(
        ['Média', formatar(a.media)],
        ['Desvio padrão', formatar(a.desvio)],
        ['Mediana', formatar(a.mediana)],
        ['MAD', formatar(a.mad)],
        ['Marcados (clássico)', a.nClassico],
        ['Marcados (robusto)', a.nRobusto],
      ),
      conta(
        `z do maior ponto (${maior.x}) = (${maior.x} − ${formatar(a.media)}) ÷ ${formatar(a.desvio)} = ${formatar(maior.z)}`,
        `z robusto do mesmo ponto = 0,6745 × (${maior.x} − ${formatar(a.mediana)}) ÷ ${formatar(a.mad)} = ${formatar(maior.zr)}`,
      ),
      comparar(a),
    );
  }
}

/**
 * The axis runs from 30 to at least 85 and stretches with the largest point: 90 gives an end of
 * 95, 200 gives 205. Ticks go by 10 up to 100 and by 20 after it, so that a long axis does not
 * crowd its labels.
 */
function desenhar(a: Analise, maior: number) {
  const fim = Math.max(80, maior) + 5;
  const x = escala(30, fim, 40, 610);
  const marcas = [];
  for (let v = 40; v <= fim; v += v < 100 ? 10 : 20) marcas.push(v);

  // The bar is clipped to the axis, but the label keeps the real numbers: 52 ± 30 is drawn from
  // 30, not from 22.
  const faixa = (centro: number, meia: number, y: number, cor: string, nome: string) => {
    const [de, ate] = [x(Math.max(30, centro - meia)), x(Math.min(fim, centro + meia))];
    return [
      s('rect', {
        x: de,
        y,
        width: ate - de,
        height: 10,
        rx: 3,
        fill: cor,
        'fill-opacity': 0.35,
        stroke: cor,
      }),
      vertical(x(centro), [y - 3, y + 13], { stroke: cor, 'stroke-width': 2.5 }),
      texto(40, y - 8, `${nome}: ${formatar(centro, 1)} ± ${formatar(meia, 1)}`, 'start', {
        style: `fill: ${corDeLetra(cor)}; font-weight: 700`,
      }),
    ];
  };

  // The half-widths are the criteria solved for distance. From 0.6745 · d ÷ MAD = 3.5 comes d =
  // 3.5 · MAD ÷ 0.6745, so a MAD of 2 gives about 10.4 on each side of the median.
  return grafico(
    650,
    216,
    'Amostra em reta numérica com as faixas média ± 3 desvios e mediana ± 3,5 MAD e os pontos marcados por cada critério',
    faixa(a.media, 3 * a.desvio, 40, 'var(--serie-3)', 'média ± 3 desvios'),
    faixa(a.mediana, (3.5 * a.mad) / 0.6745, 82, 'var(--serie-2)', 'mediana ± 3,5·MAD/0,6745'),
    horizontal(190, [40, 610], { stroke: 'var(--texto-sec)', 'stroke-width': 1.5 }),
    marcas.map((v) => [
      vertical(x(v), [190, 195], { stroke: 'var(--texto-sec)' }),
      texto(x(v), 208, v, 'middle'),
    ]),
    a.pontos.map((p, i) => {
      // Valores iguais se empilham, para que todos se vejam.
      const nivel = a.pontos.slice(0, i).filter((anterior) => anterior.x === p.x).length;
      // Each earlier equal value raises the circle by 11, more than its diameter of 9.2: the third
      // equal point sits at 156.
      return s('circle', {
        cx: x(p.x),
        cy: 178 - 11 * nivel,
        r: 4.6,
        fill: corDe(p),
        opacity: p.classico || p.robusto ? 1 : 0.6,
        stroke: 'var(--superficie)',
      });
    }),
  );
}

/**
 * Outliers are recognised by position alone, so the points must arrive with the whole base first.
 */
function comparar({ pontos, desvio, mad }: Analise): HTMLElement {
  const outliers = pontos.slice(BASE.length);
  const total = outliers.length;
  const escondidos = outliers.filter((p) => !p.classico).length;
  const pegos = outliers.filter((p) => p.robusto).length;
  // This test has to come first: with no outliers the hidden count is also zero, and the next
  // message would appear instead.
  if (total === 0) {
    return explicacao('Sem outliers, os dois critérios concordam: nada é marcado e média ≈ mediana.');
  }
  if (escondidos === 0) {
    return explicacao(
      'Com poucos outliers o desvio ainda não inflou o bastante: os dois critérios concordam. Aumente a quantidade.',
    );
  }
  return aviso(
    `Mascaramento: ${escondidos} dos ${total} outliers ${escondidos === 1 ? 'escapou' : 'escaparam'} do z-score clássico, porque eles mesmos inflaram o desvio (de ${formatar(SEM_OUTLIERS.desvio)} para ${formatar(desvio)}). `,
    `O MAD foi de ${formatar(SEM_OUTLIERS.mad, 1)} para ${formatar(mad, 1)} e o critério robusto `,
    pegos === total
      ? 'continua pegando todos.'
      : `pega ${pegos} dos ${total}: com o MAD maior, escapa quem está mais perto do grupo.`,
  );
}
