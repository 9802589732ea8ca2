/*
 * Lets the reader turn and shift a line between two classes of points, and measures its margin
 * against the best one that `melhorSeparacao` finds. The state is the two sliders and the
 * checkbox; `desenhar` reads them, derives the line w·x + b = 0, the signed distances, the errors
 * and the support vectors, and then repaints the drawing and the panel. `otima` works the other
 * way round: it computes the best line, writes it back into the sliders and redraws, so the
 * picture always follows from the controls.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { produtoInterno } from './math/comum';
import { distanciaReta, melhorSeparacao, type PontoComSinal } from './math/modelos';
import type { Ponto } from './nuvens';
import {
  anelDeErro,
  botao,
  caixaDeMarcar,
  controles,
  deslizante,
  explicacao,
  grafico,
  LADO_DO_QUADRO,
  metricas,
  paragrafo,
  quadro,
} from './pecas';
import { s } from './svg';

const POS: Ponto[] = [
  [6.4, 6.1],
  [7.2, 7.6],
  [8.1, 6.4],
  [6.9, 8.6],
  [8.6, 8.1],
  [7.7, 5.4],
  [5.9, 7.4],
  [8.9, 6.9],
  [7.4, 6.8],
];

const NEG: Ponto[] = [
  [3.1, 3.4],
  [2.2, 4.6],
  [3.9, 2.1],
  [1.6, 2.6],
  [4.4, 3.9],
  [2.7, 1.4],
  [3.6, 5.1],
  [1.4, 4.0],
  [2.9, 2.8],
];

/**
 * Labelled +1 by `pontosAtuais` yet lying inside the triangle of the orange points [3.1, 3.4],
 * [3.6, 5.1] and [4.4, 3.9], so no straight line can separate the classes once it is added.
 */
const INTRUSO: Ponto = [3.4, 4.2];

/** A reta gira e anda em torno do meio do quadro. */
const CENTRO: Ponto = [5, 5];

/** Pontos quase tão próximos da reta quanto o mais próximo também a seguram. */
const FOLGA = 0.02;

const comSinal = (pontos: Ponto[], y: 1 | -1) => pontos.map((x) => ({ x, y }));

/**
 * The result has length 1, so a dot product with it is directly a length in the plane. The margins
 * and the offset depend on that.
 */
function direcao(graus: number): Ponto {
  const radianos = (graus * Math.PI) / 180;
  return [Math.cos(radianos), Math.sin(radianos)];
}

export function montar(container: HTMLElement): Limpeza {
  // Ends at 359 because 360 would repeat 0. Half a turn gives the same line with its sides
  // swapped, which turns right points into wrong ones.
  const angulo = deslizante({
    rotulo: 'Ângulo de w: ',
    min: 0,
    max: 359,
    valor: 20,
    formato: (v) => `${v}°`,
    aoMudar: desenhar,
  });
  // Sem passo: a melhor reta não cai num valor redondo.
  const deslocamento = deslizante({
    rotulo: 'Deslocamento: ',
    min: -4,
    max: 4,
    passo: 'any',
    valor: 0.6,
    formato: formatar,
    aoMudar: desenhar,
  });
  const mostrarOtima = botao('✨ Mostrar a margem máxima (SVM)', otima, 'botao primario');
  const intruso = caixaDeMarcar({ rotulo: 'Adicionar um ponto azul "intruso"', aoMudar: desenhar });
  const desenho = el('div', { class: 'grafico quadrado' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '↔️ Laboratório: a reta com a maior margem'),
    paragrafo(
      'Azul = +1 (aprovado), laranja = −1 (reprovado). Gire e desloque a reta. A margem é a distância da reta até o ponto mais próximo. O SVM procura a reta que deixa essa "avenida" o mais larga possível.',
    ),
    controles(angulo.elemento, deslocamento.elemento, mostrarOtima, intruso.elemento),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  function pontosAtuais(): PontoComSinal[] {
    return [...comSinal(POS, 1), ...comSinal(NEG, -1), ...comSinal(intruso.valor ? [INTRUSO] : [], 1)];
  }

  /** Põe a reta no meio do vão entre as classes, na melhor direção em graus inteiros. */
  function otima() {
    const pontos = pontosAtuais();
    // The angle is stored first and read back on the next line, so the offset is computed for the
    // very direction the slider holds.
    angulo.definir(melhorSeparacao(pontos, 1).angulo);
    const w = direcao(angulo.valor);
    const projecoes = (sinal: number) =>
      pontos.filter((p) => p.y === sinal).map((p) => produtoInterno(w, p.x));
    // Halfway between the +1 point that reaches lowest along w and the −1 point that reaches
    // highest. At 0° w is [1, 0], those are 5.9 and 4.4, and the middle is 5.15.
    const meio = (Math.min(...projecoes(1)) + Math.max(...projecoes(-1))) / 2;
    // The inverse of the formula for `b` in `desenhar`. With the middle at 5.15 and the centre
    // projecting to 5, the offset is −0.15, which gives b = −5.15 and the line x = 5.15.
    deslocamento.definir(produtoInterno(w, CENTRO) - meio);
    desenhar();
  }

  function desenhar() {
    const w = direcao(angulo.valor);
    // Measures the offset from `CENTRO` instead of the origin: at offset 0 the line passes through
    // [5, 5] at any angle.
    const b = deslocamento.valor - produtoInterno(w, CENTRO);
    // A distância é negativa para quem está do lado errado.
    const pontos = pontosAtuais().map((p) => ({ ...p, distancia: p.y * distanciaReta(p.x, w, b) }));
    // A point exactly on the line counts as an error too.
    const erros = pontos.filter((p) => p.distancia <= 0).length;
    // With an error there is no margin, and 0 also keeps the dashed lines from being drawn.
    const margem = erros ? 0 : Math.min(...pontos.map((p) => p.distancia));
    const ehSuporte = (distancia: number) => erros === 0 && distancia <= margem + FOLGA;
    const suportes = pontos.filter((p) => ehSuporte(p.distancia)).length;
    // Depends on the points alone, not on the line chosen, so it changes only with the intruder.
    const melhor = melhorSeparacao(pontos, 1);
    // `otima` needs a gap between the classes, so its button is off while no separation exists.
    mostrarOtima.disabled = melhor.margem <= 0;

    const { x, y, grade, recortar } = quadro();
    /** A reta paralela à distância `k`, de ponta a ponta do quadro. */
    const paralela = (k: number, atributos: Record<string, string | number>) => {
      // The point of the parallel nearest the origin. From there the ends lie 20 units each way
      // along w turned by 90°, well past the frame, and `recortar` trims the excess.
      const meio: Ponto = [-(b + k) * w[0], -(b + k) * w[1]];
      const [de, ate] = [-20, 20].map((t): Ponto => [meio[0] - t * w[1], meio[1] + t * w[0]]) as [
        Ponto,
        Ponto,
      ];
      return s('line', { x1: x(de[0]), y1: y(de[1]), x2: x(ate[0]), y2: y(ate[1]), ...atributos });
    };
    const daMargem = { stroke: 'var(--texto-sec)', 'stroke-dasharray': '6 4' };

    desenho.replaceChildren(
      grafico(
        LADO_DO_QUADRO,
        LADO_DO_QUADRO,
        'Margem do SVM',
        grade,
        recortar(
          'area-svm',
          margem > 0 ? [paralela(margem, daMargem), paralela(-margem, daMargem)] : null,
          paralela(0, { stroke: 'var(--texto)', 'stroke-width': 3 }),
        ),
        pontos.map((p) => {
          const [px, py] = p.x as Ponto;
          const suporte = ehSuporte(p.distancia);
          return [
            s('circle', {
              cx: x(px),
              cy: y(py),
              r: suporte ? 12 : 9,
              fill: p.y > 0 ? 'var(--serie-1)' : 'var(--serie-2)',
              stroke: suporte ? 'var(--texto)' : 'var(--superficie)',
              'stroke-width': suporte ? 3 : 1.5,
            }),
            p.distancia <= 0 ? anelDeErro(x(px), y(py), 9) : null,
          ];
        }),
      ),
    );

    // Whether the line is at the maximum is decided on the formatted numbers, so a difference too
    // small to show on screen does not count as falling short.
    painel.replaceChildren(
      metricas(
        ['Pontos do lado errado', erros],
        ['Margem desta reta', erros ? '—' : formatar(margem)],
        ['Margem máxima possível', melhor.margem > 0 ? formatar(melhor.margem) : 'não separável'],
        ['Vetores de suporte', erros ? '—' : suportes],
      ),
      explicacao(explicar(intruso.valor, erros, formatar(margem) === formatar(melhor.margem))),
    );
  }
}

/**
 * The intruder is checked before the errors: with it there are errors at any position, and advice
 * to keep turning the line would never work out.
 */
function explicar(comIntruso: boolean, erros: number, naMaxima: boolean): string {
  if (comIntruso) {
    return 'Com o intruso, nenhuma reta separa tudo. É aqui que entra a margem suave: o parâmetro C diz quanto custa cada ponto do lado errado. C alto aceita poucos erros e estreita a margem (risco de overfitting). C baixo aceita mais erros em troca de uma margem larga (risco de underfitting). Aqui, nem um C enorme pega o intruso, que está no meio dos laranja. Outra saída é um kernel (RBF), que permite fronteiras curvas.';
  }
  if (erros) {
    return 'Há pontos do lado errado (contorno vermelho). Gire e desloque a reta até separar as cores.';
  }
  const suportes =
    'Os pontos com contorno grosso são os vetores de suporte: só eles definem a reta. Você pode apagar todos os outros pontos e a solução do SVM não muda.';
  return naMaxima ? suportes : `${suportes} Isso vale na margem máxima: esta reta ainda não chegou lá.`;
}
