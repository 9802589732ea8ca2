/*
 * Compares ways of splitting 20 labelled examples into training and test sets. Each method turns k
 * and a random generator into a list of rounds, and each round holds indices into the same fixed
 * class list. For every round a one-cut classifier is trained and scored, and the rounds become
 * rows of a grid with the mean and spread of the scores below. Two counters, one for the data and
 * one for the split, determine all the randomness, so any drawing can be repeated from them and
 * the controls.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { media } from './math/comum';
import { desvioPadrao } from './math/estatistica';
import { criarRng, type Rng, sortearNormal } from './math/sorteio';
import { bootstrap, kfold, kfoldEstratificado, permutacao, tocoClassificacao } from './math/validacao';
import {
  aoVirar,
  botao,
  chavesENomes,
  controles,
  corDeLetra,
  deslizante,
  estreito,
  explicacao,
  grafico,
  metricas,
  paragrafo,
  porcento,
  selecao,
  texto,
} from './pecas';
import { s } from './svg';

/** Os exemplos estão na ordem do arquivo: primeiro todos os da classe 0, depois todos os da classe 1. */
const CLASSES = [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 1] as const;
const N = CLASSES.length;
/**
 * The indices 0 to 19 stand for the examples everywhere: in the rounds, in the x values and in the
 * columns of the grid.
 */
const EXEMPLOS = [...CLASSES.keys()];

/** O centro de x em cada classe; as duas se misturam um pouco. */
const CENTROS = [4, 6] as const;

const CORES = ['var(--serie-3)', 'var(--serie-4)'] as const;

/** Uma divisão dos exemplos. No bootstrap, o treino repete os que saíram mais de uma vez. */
interface Rodada {
  /**
   * Holds indices, not x values, so the same round can be both scored and drawn.
   */
  treino: readonly number[];
  teste: readonly number[];
}

/** Cada parte é o teste uma vez, e o treino é o resto. */
const testarCada = (partes: readonly number[][]): Rodada[] =>
  partes.map((teste) => ({ treino: EXEMPLOS.filter((i) => !teste.includes(i)), teste }));

/**
 * All entries can be called as dividir(k, rng); those that ignore an argument simply do not
 * declare it. This lets the drawing code treat the methods alike. The rodada text names the rows
 * of the grid.
 */
const METODOS = {
  holdout: {
    nome: 'Holdout (75% treino / 25% teste)',
    rodada: 'divisão',
    // The first quarter of a random order is the test set: 5 examples, leaving 15 for training. N
    // has to be divisible by 4 for the split to match the label exactly.
    dividir: (_k: number, rng: Rng) => testarCada([permutacao(N, rng).slice(0, N / 4)]),
    texto:
      'Uma única divisão aleatória: rápido, mas a nota depende da sorte de quem caiu no teste. Clique em "Sortear de novo" várias vezes e veja a nota pular. Com poucos dados, o holdout é pouco confiável.',
  },
  kfold: {
    nome: 'K-Fold sem embaralhar',
    rodada: 'fold',
    // With k = 5 the contiguous folds have 4 examples each: the first three contain only class 0
    // and the last two only class 1.
    dividir: (k: number) => testarCada(kfold(N, k)),
    texto:
      'Sem embaralhar, cada fold pega um pedaço contíguo do arquivo. Como os dados estão ordenados pela classe, alguns folds de teste só têm uma classe, e o treino fica desequilibrado. As notas por fold variam muito. Embaralhe (shuffle=True) ou estratifique.',
  },
  'kfold-emb': {
    nome: 'K-Fold embaralhado (shuffle=True)',
    rodada: 'fold',
    // The permutation hands out the examples in random order, while the folds still cover each
    // example once.
    dividir: (k: number, rng: Rng) => testarCada(kfold(N, k, permutacao(N, rng))),
    texto:
      'Com shuffle=True, os folds são sorteados, e cada exemplo continua caindo no teste exatamente uma vez. Mas a proporção das classes em cada fold varia com o sorteio.',
  },
  estratificado: {
    nome: 'K-Fold estratificado',
    rodada: 'fold',
    dividir: (k: number, rng: Rng) => testarCada(kfoldEstratificado(CLASSES, k, permutacao(N, rng))),
    texto:
      'O estratificado deixa cada fold com a proporção das classes mais próxima possível da do total (60% / 40%). Com folds pequenos, ela só pode ser aproximada: com k = 5, cada fold tem 4 exemplos, e fica entre 3 + 1 e 2 + 2. É o padrão do cross_val_score para classificação e o mais indicado com classes desbalanceadas.',
  },
  bootstrap: {
    nome: 'Bootstrap (teste = out-of-bag)',
    rodada: 'amostra',
    // Does not go through testarCada, because the training set here has repeated indices and is
    // not just the complement of the test set. The rounds share one generator, so each draws a
    // different sample.
    dividir: (k: number, rng: Rng): Rodada[] =>
      Array.from({ length: k }, () => {
        // An example escapes all 20 draws with probability (19/20)^20, about 0.358. That is an
        // average: the size of the test set differs from round to round.
        const { indices, oob } = bootstrap(N, rng);
        return { treino: indices, teste: oob };
      }),
    texto:
      'Cada amostra sorteia 20 exemplos com reposição: alguns aparecem repetidos (×2, ×3) e cerca de 36% ficam de fora (out-of-bag, em laranja; com n grande, 37%), servindo de teste.',
  },
};

/** O valor de x de cada exemplo. */
function gerar(semente: number): number[] {
  // One draw per example, in the order of CLASSES, so the same seed gives back the same points.
  // The centres are 2 apart and the spread is 1.3, so no single cut separates the classes
  // reliably.
  const rng = criarRng(semente);
  return CLASSES.map((classe) => CENTROS[classe] + 1.3 * sortearNormal(rng));
}

/** A fração de acertos no teste; `NaN` quando nenhum exemplo ficou para o teste. */
function avaliar(xs: readonly number[], { treino, teste }: Rodada): number {
  // Trains on this round's examples only. Repeated indices from the bootstrap are passed on
  // repeated, so they weigh more in the choice of the cut.
  const toco = tocoClassificacao(
    treino.map((i) => xs[i]!),
    treino.map((i) => CLASSES[i]!),
  );
  // Averages ones and zeros: 3 hits in 4 examples give 0.75.
  return media(teste.map((i) => (toco.prever(xs[i]!) === CLASSES[i] ? 1 : 0)));
}

export function montar(container: HTMLElement): Limpeza {
  // Identifies the data set. Whenever it changes, xs must be generated again, or the points would
  // no longer match it.
  let semente = 1;
  let sorteio = 1;
  let xs = gerar(semente);

  const metodo = selecao({
    rotulo: 'Método',
    opcoes: chavesENomes(METODOS),
    valor: 'kfold',
    aoMudar: desenhar,
  });
  // Created empty because its text depends on the method; each drawing fills it in.
  const nomeDoK = el('span', null);
  const k = deslizante({ rotulo: nomeDoK, min: 2, max: 10, valor: 5, aoMudar: desenhar });
  const desenho = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🧪 Laboratório: como dividir treino e teste'),
    paragrafo(
      'São 20 exemplos de duas classes, guardados na ordem do arquivo: primeiro os 12 da classe 0, depois os 8 da classe 1. Cada linha é uma rodada de validação. Em cada uma, um classificador simples (um corte em x) aprende com as células azuis e é avaliado nas laranja.',
    ),
    controles(
      metodo.elemento,
      k.elemento,
      botao('🎲 Sortear de novo', () => {
        // Changes the split but keeps the points, so a different score comes from the split alone.
        sorteio += 1;
        desenhar();
      }),
      botao(
        'Novos dados',
        () => {
          // The split changes along with the data, because this number is also part of the seed
          // used for the split.
          semente += 1;
          xs = gerar(semente);
          desenhar();
        },
        'botao discreto',
      ),
    ),
    desenho,
    painel,
  );
  desenhar();
  // The drawing checks the available width each time it runs, so running it again is enough to
  // switch layouts. The value returned here becomes the panel's cleanup.
  return aoVirar(container, desenhar);

  function desenhar() {
    const { rodada: nome, dividir, texto: comentario } = METODOS[metodo.valor];
    const ehBootstrap = metodo.valor === 'bootstrap';
    nomeDoK.textContent = ehBootstrap ? 'repetições = ' : 'k = ';
    const semK = metodo.valor === 'holdout';
    // Holdout has no k. The slider is disabled and made invisible but keeps its space, so the
    // other controls do not jump when the method changes.
    k.elemento.querySelector('input')!.disabled = semK;
    k.elemento.style.visibility = semK ? 'hidden' : '';

    // O sorteio recomeça a cada desenho: mudar só o método ou o k não muda a sorte.
    const rodadas = dividir(k.valor, criarRng(1000 * semente + sorteio));
    // Keeps one score per round, in the same order, because the grid reads the score by row
    // number. A round without test examples stays as NaN and is shown as a dash.
    const acuracias = rodadas.map((rodada) => avaliar(xs, rodada));
    // A single NaN would turn the mean and the deviation into NaN, so those rounds are removed
    // from the summary only.
    const medidas = acuracias.filter((acuracia) => !Number.isNaN(acuracia));
    const deFora = media(rodadas.map(({ teste }) => teste.length / N));

    desenho.replaceChildren(desenharRodadas(nome, rodadas, acuracias, estreito(container)));
    painel.replaceChildren(
      metricas(
        ['Rodadas', rodadas.length],
        ['Acurácia média', porcento(media(medidas), 1)],
        [
          'Desvio entre rodadas',
          rodadas.length > 1 ? `${formatar(100 * desvioPadrao(medidas, false), 1)} p.p.` : '—',
        ],
      ),
      paragrafo(
        ehBootstrap
          ? '🟦 treino (mais forte = sorteado mais vezes) · 🟧 teste (out-of-bag)'
          : '🟦 treino · 🟧 teste',
      ),
      explicacao(comentario, ehBootstrap && ` Nesta tela, ${porcento(deFora)} ficaram de fora em média.`),
    );
  }
}

function desenharRodadas(
  nome: string,
  rodadas: readonly Rodada[],
  acuracias: readonly number[],
  apertado: boolean,
) {
  // The width left after the 20 cells holds the score column: 46 + 13 × 20 = 306 of 348 when
  // narrow, and 80 + 23 × 20 = 540 of 600 otherwise.
  const [margem, celula, largura] = apertado ? [46, 13, 348] : [80, 23, 600];
  const esquerda = (i: number) => margem + celula * i;
  const meio = (i: number) => esquerda(i) + celula / 2;
  const nomeDe = (r: number) => (apertado ? r + 1 : rodadas.length > 1 ? `${nome} ${r + 1}` : nome);
  const claro = { style: 'fill: var(--superficie); font-weight: 700' };

  return grafico(
    largura,
    34 + 26 * rodadas.length + 10,
    'Divisão treino e teste',
    texto(margem - 6, 22, 'classe', 'end'),
    CLASSES.map((classe, i) => [
      s('circle', { cx: meio(i), cy: 18, r: Math.min(7, celula / 2), fill: corDeLetra(CORES[classe]) }),
      texto(meio(i), 22, classe, 'middle', claro),
    ]),
    rodadas.map(({ treino, teste }, r) => {
      // Rows start below the class circles and are 26 apart; the height of the drawing uses the
      // same two numbers, so they must change together.
      const topo = 34 + 26 * r;
      return [
        texto(margem - 6, topo + 17, nomeDe(r), 'end'),
        EXEMPLOS.map((i) => {
          // Counts how often the example was drawn for training. One draw gives opacity 0.65, two
          // give 0.95, and from three on it is capped at 1. Outside the bootstrap the count is 0
          // or 1.
          const vezes = treino.filter((j) => j === i).length;
          const cor = teste.includes(i)
            ? { fill: 'var(--serie-2)', opacity: 0.9 }
            : { fill: 'var(--serie-1)', opacity: Math.min(1, 0.35 + 0.3 * vezes) };
          return [
            s('rect', { x: esquerda(i) + 1, y: topo + 2, width: celula - 2, height: 22, rx: 3, ...cor }),
            vezes > 1 ? texto(meio(i), topo + 17, apertado ? vezes : `×${vezes}`, 'middle', claro) : null,
          ];
        }),
        texto(esquerda(N) + 5, topo + 17, Number.isNaN(acuracias[r]) ? '—' : porcento(acuracias[r]!)),
      ];
    }),
  );
}
