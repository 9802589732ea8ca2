/*
 * Builds a small lab in which the reader types real and predicted values and sees regression
 * metrics, two scatter plots and a short verdict recomputed at once. The two text areas hold the
 * state: typing in them or picking a scenario leads to one update function, which parses both
 * texts, answers unusable input with a warning and otherwise replaces the whole result block.
 * Values are paired by position, so both lists must have the same length. The two plots share one
 * drawing function and differ in their ranges and in where the dashed reference line runs.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { extremos, media } from './math/comum';
import { parseNumeros } from './math/estatistica';
import { metricasRegressao } from './math/modelos';
import {
  aviso,
  avisoDeGrandes,
  botao,
  contar,
  escreverMarca,
  explicacao,
  gradeY,
  grafico,
  grandesDemais,
  metricas,
  paragrafo,
  texto,
} from './pecas';
import { escala, marcas, s } from './svg';

/**
 * These numbers reach different branches of `interpretar`, so editing them can change the verdict
 * shown. The second scenario gets the large-error message (RMSE ≈ 42.8 against an MAE of 20.25),
 * the third the bias message (all residuals are −30), and the first and fourth fall through to the
 * hint about curves.
 */
const CENARIOS = [
  {
    nome: 'Modelo bom',
    reais: '120 150 180 210 240 270 300 330',
    previstos: '126 146 185 204 247 262 306 325',
  },
  {
    nome: 'Um erro enorme',
    reais: '120 150 180 210 240 270 300 330',
    previstos: '126 146 185 204 247 262 306 450',
  },
  {
    nome: 'Erro sistemático',
    reais: '120 150 180 210 240 270 300 330',
    previstos: '150 180 210 240 270 300 330 360',
  },
  {
    nome: 'Padrão curvo',
    reais: '100 130 175 230 300 380 470 570',
    previstos: '80 155 220 280 340 395 445 495',
  },
] as const;

export function montar(container: HTMLElement): Limpeza {
  const area = (nome: string, valores: string) =>
    el('textarea', { rows: 2, spellcheck: 'false', 'aria-label': nome, oninput: atualizar }, valores);
  const reais = area('Valores reais', CENARIOS[0].reais);
  const previstos = area('Valores previstos', CENARIOS[0].previstos);
  const resultado = el('div', null);

  container.append(
    el('h3', null, '📐 Laboratório: o mesmo erro, várias métricas'),
    paragrafo(
      'Vendas diárias de uma padaria (unidades): o que aconteceu de verdade e o que o modelo previu. Digite os seus valores ou escolha um cenário.',
    ),
    el(
      'div',
      { class: 'acoes' },
      CENARIOS.map((cenario) =>
        botao(
          cenario.nome,
          () => {
            // Setting `value` from code fires no input event, so the update has to be called by
            // hand once both areas are filled.
            reais.value = cenario.reais;
            previstos.value = cenario.previstos;
            atualizar();
          },
          'botao discreto',
        ),
      ),
    ),
    el('div', { class: 'rotulo' }, 'Real (y)'),
    reais,
    el('div', { class: 'rotulo' }, 'Previsto (ŷ)'),
    previstos,
    resultado,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const { numeros: y, invalidos: dosReais } = parseNumeros(reais.value);
    const { numeros: yhat, invalidos: dosPrevistos } = parseNumeros(previstos.value);
    // Rejected tokens leave no gap in the parsed lists, so the values after them move up one
    // place. One bad token in each list keeps the lengths equal yet can pair the wrong values,
    // hence the message about alignment further down.
    const invalidos = [...dosReais, ...dosPrevistos];
    if (grandesDemais(y, yhat)) {
      resultado.replaceChildren(avisoDeGrandes());
      return;
    }
    if (y.length < 2 || y.length !== yhat.length) {
      resultado.replaceChildren(
        aviso(
          `As duas listas precisam ter o mesmo tamanho, com ao menos 2 valores (agora: ${contar(y.length, 'real', 'reais')} e ${contar(yhat.length, 'previsto', 'previstos')}).`,
        ),
      );
      return;
    }

    const m = metricasRegressao(y, yhat);
    const residuoMedio = media(m.residuos);
    // NaN is the signal for an undefined MAPE; it selects both the dash in the metrics and the
    // extra warning below them.
    const semMape = Number.isNaN(m.mape);

    resultado.replaceChildren(
      invalidos.length
        ? aviso(
            `Ignorei o que não é número: ${invalidos.slice(0, 8).join(', ')}. Confira se os pares real/previsto continuam alinhados.`,
          )
        : '',
      metricas(
        ['MAE', formatar(m.mae), 'média dos erros absolutos'],
        ['MSE', formatar(m.mse), 'média dos erros ao quadrado'],
        ['RMSE', formatar(m.rmse), 'raiz do MSE, na unidade de y'],
        ['R²', formatar(m.r2, 3), 'fração da variação explicada'],
        ['MAPE', semMape ? '—' : `${formatar(m.mape, 1)}%`, 'erro percentual médio'],
        ['Correlação', formatar(m.correlacao, 3), 'Pearson entre real e previsto'],
        ['Média dos resíduos', formatar(residuoMedio), 'perto de 0 = sem viés'],
      ),
      semMape
        ? aviso(
            'O MAPE fica indefinido quando algum valor real é 0 (divisão por zero). Esse é um dos limites dessa métrica.',
          )
        : '',
      el(
        'div',
        { class: 'lado-a-lado' },
        el('div', { class: 'grafico' }, desenharPrevistos(y, yhat)),
        el('div', { class: 'grafico' }, desenharResiduos(yhat, m.residuos)),
      ),
      explicacao(
        'Num bom modelo, os pontos ficam perto da diagonal, e os resíduos se espalham ao redor de zero sem padrão. ',
        interpretar(m, residuoMedio),
      ),
    );
  }
}

function interpretar({ rmse, mae }: { rmse: number; mae: number }, residuoMedio: number): string {
  // This test has to come first. In the huge-error scenario the mean residual is −15.75, beyond
  // half the MAE (10.125), so the bias test would match too; here 42.8 > 1.6 × 20.25 = 32.4 wins
  // and points at the outlier.
  if (rmse > 1.6 * mae) {
    return 'O RMSE ficou bem maior que o MAE: há erros grandes pesando muito (o quadrado amplifica). Investigue esses pontos.';
  }
  // Both comparisons are strict, so a perfect fit, with everything at 0, goes on to the last
  // message.
  if (Math.abs(residuoMedio) > 0.5 * mae) {
    return 'Aqui os resíduos pesam muito mais para um lado: é um erro sistemático (viés). A correlação pode ser altíssima mesmo assim, porque ela não vê deslocamento. Por isso não basta olhar a correlação.';
  }
  return 'Se os resíduos formarem uma curva (em U ou em arco), o modelo não capturou a forma da relação. Tente features como x² ou um modelo não linear.';
}

// ---------------------------------------------------------------- os dois gráficos

type Faixa = readonly [menor: number, maior: number];

/** Um pouco de espaço dos dois lados, para que nenhum ponto fique na borda. */
function comFolga([menor, maior]: Faixa): Faixa {
  // The margin is 8% of the range on each side: 120 to 330 gives 16.8, so 103.2 to 346.8. When all
  // values are equal the range is 0 and the fallback of 1 turns [5, 5] into [4, 6], which keeps
  // the scale from having zero width.
  const folga = 0.08 * (maior - menor) || 1;
  return [menor - folga, maior + folga];
}

function desenharPrevistos(y: number[], yhat: number[]) {
  // Com a mesma faixa nos dois eixos, a diagonal é onde o modelo acerta em cheio.
  const faixa = comFolga(extremos([...y, ...yhat]));
  return dispersao({
    titulo: 'Predito × observado',
    x: { nome: 'real', valores: y, faixa },
    y: { nome: 'ŷ', valores: yhat, faixa },
    acerto: faixa,
  });
}

function desenharResiduos(yhat: number[], residuos: number[]) {
  // Adding 0 to the residuals keeps the zero line inside the plot even when they all lie on one
  // side of it.
  return dispersao({
    titulo: 'Resíduos (real − previsto)',
    x: { nome: 'previsto', valores: yhat, faixa: comFolga(extremos(yhat)) },
    y: { nome: 'resíduo', valores: residuos, faixa: comFolga(extremos([0, ...residuos])) },
    acerto: [0, 0],
  });
}

interface Eixo {
  nome: string;
  valores: readonly number[];
  faixa: Faixa;
}

/** Um ponto por par. `acerto` é a altura da linha tracejada nas duas pontas do eixo x. */
function dispersao({ titulo, x, y, acerto }: { titulo: string; x: Eixo; y: Eixo; acerto: Faixa }) {
  const marcasY = marcas(...y.faixa, 4);
  // Números compridos empurram o quadro para a direita.
  const esquerda = Math.max(40, ...marcasY.map((v) => 10 + 6 * escreverMarca(v).length));
  const px = escala(...x.faixa, esquerda, 292);
  // The pixel range runs from 230 to 22 because SVG's y grows downwards and larger values must
  // appear higher.
  const py = escala(...y.faixa, 230, 22);

  return grafico(
    300,
    268,
    titulo,
    texto((esquerda + 292) / 2, 14, titulo, 'middle'),
    gradeY(py, marcasY, [esquerda, 292], escreverMarca),
    marcas(...x.faixa, 4).map((v) => texto(px(v), 246, escreverMarca(v), 'middle')),
    texto(292, 262, x.nome, 'end'),
    texto(4, 14, y.nome),
    s('line', {
      x1: esquerda,
      x2: 292,
      y1: py(acerto[0]),
      y2: py(acerto[1]),
      stroke: 'var(--texto-sec)',
      'stroke-dasharray': '5 4',
    }),
    x.valores.map((v, i) =>
      s('circle', { cx: px(v), cy: py(y.valores[i]!), r: 5, fill: 'var(--serie-1)', opacity: 0.85 }),
    ),
  );
}
