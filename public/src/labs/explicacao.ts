/*
 * Builds a lab page that explains a linear credit-risk model in two views. The local view turns
 * the slider values into one contribution per attribute, draws them as a waterfall, shows the
 * decision and puts the same figures into a prompt for an LLM. The global view simulates 300
 * clients, shuffles the columns to see how far the ROC-AUC drops, and draws the drops above a
 * table of weights. A single redraw function serves the controls and the layout change, picks the
 * view and replaces the contents of two containers. Weights, means, slider values and
 * contributions are matched by index, so attribute order ties them together.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { produtoInterno } from './math/comum';
import { desvioPadrao } from './math/estatistica';
import { auc, contribuicoesLineares, importanciaPermutacao, montarPrompt } from './math/explicabilidade';
import { sigmoide } from './math/regressao';
import { criarRng, sortearNormal } from './math/sorteio';
import {
  aoVirar,
  caixaDeMarcar,
  controles,
  deslizante,
  escreverMarca,
  estreito,
  explicacao,
  gradeX,
  grafico,
  horizontal,
  metricas,
  paragrafo,
  porcento,
  selecao,
  tabela,
  texto,
  vertical,
} from './pecas';
import { escala, marcas, s } from './svg';

/**
 * O modelo do banco: o escore, em log-odds de inadimplência, é `INTERCEPTO` mais a soma de peso × valor. O
 * pedido é recusado quando o risco chega a `LIMIAR`.
 */
const INTERCEPTO = -2.25;
const LIMIAR = 0.3;
/**
 * The waterfall is drawn in scores and not in risks, so the threshold has to be on the log-odds
 * scale too: ln(0.3 / 0.7) ≈ −0.847. The sigmoid only grows, so a score at or above this value is
 * the same test as a risk at or above LIMIAR.
 */
const ESCORE_LIMITE = Math.log(LIMIAR / (1 - LIMIAR));

/**
 * One input of the model, with what the slider, the simulation and the score need. The slider and
 * the simulated clients share min and max, while passo also decides how many decimals valorDe
 * writes.
 */
interface Atributo {
  nome: string;
  rotulo: string;
  /** A média e o desvio entre os clientes simulados. */
  media: number;
  desvio: number;
  min: number;
  max: number;
  passo: number;
  /**
   * Change in log-odds for one unit of the attribute, so its size depends on the unit: 0.05 per
   * percentage point adds 0.5 over ten points. A negative weight lowers the risk as the value
   * rises.
   */
  peso: number;
  unidade: string;
  /** O valor do cliente com que o laboratório começa. */
  cliente: number;
}

/**
 * Position matters. renda must stay first, because populacao copies column 0 and swaps the first
 * entry for the halved weight; comprometimento must stay second, because comentarImportancias
 * reads index 1. For the starting client the effects are 0.5, 1.25, 0.6, 0.3 and 0.45, which lift
 * the score from −1.5 to 1.6, a risk of about 83%.
 */
const ATRIBUTOS: readonly Atributo[] = [
  {
    nome: 'renda',
    rotulo: 'Renda mensal (R$ mil)',
    media: 5,
    desvio: 2.5,
    min: 1,
    max: 15,
    passo: 0.5,
    peso: -0.25,
    unidade: ' mil',
    cliente: 3,
  },
  {
    nome: 'comprometimento',
    rotulo: 'Renda comprometida com dívidas (%)',
    media: 30,
    desvio: 15,
    min: 0,
    max: 80,
    passo: 1,
    peso: 0.05,
    unidade: '%',
    cliente: 55,
  },
  {
    nome: 'atrasos',
    rotulo: 'Atrasos nos últimos 12 meses',
    media: 1,
    desvio: 1.2,
    min: 0,
    max: 6,
    passo: 1,
    peso: 0.6,
    unidade: '',
    cliente: 2,
  },
  {
    nome: 'tempo_cliente',
    rotulo: 'Tempo como cliente (anos)',
    media: 4,
    desvio: 3,
    min: 0,
    max: 20,
    passo: 1,
    peso: -0.1,
    unidade: ' anos',
    cliente: 1,
  },
  {
    nome: 'consultas_cpf',
    rotulo: 'Consultas recentes ao CPF',
    media: 2,
    desvio: 1.5,
    min: 0,
    max: 10,
    passo: 1,
    peso: 0.15,
    unidade: '',
    cliente: 5,
  },
];

/**
 * Keeps the order of ATRIBUTOS, because the dot product pairs weight and value by index.
 */
const PESOS = ATRIBUTOS.map((a) => a.peso);

/** Uma segunda coluna com quase a mesma renda. Cada uma fica com metade do peso. */
const COPIA = { nome: 'renda_declarada', peso: -0.125 };

/** Como os gráficos de barras se arrumam. */
interface Arranjo {
  largura: number;
  /** Onde as barras começam. */
  esquerda: number;
  /** Num cartão estreito, o nome de cada barra fica acima dela, numa faixa desta altura; senão, ao lado. */
  faixaDoNome: number;
}

/**
 * The 220 units on the left hold the names written beside the bars. The narrow layout gets by with
 * a margin of 20 because its names move above the bars.
 */
const LARGO: Arranjo = { largura: 600, esquerda: 220, faixaDoNome: 0 };
const ESTREITO: Arranjo = { largura: 340, esquerda: 20, faixaDoNome: 16 };

/** Onde começa a barra de número `i`; a que viria depois da última começa no chão do gráfico. */
const altoDaBarra = ({ faixaDoNome }: Arranjo, i: number) => 10 + 30 * i + faixaDoNome * (i + 1);

/**
 * In the narrow layout y is the baseline of the name and the bar starts 4 units below it, so the
 * text fills the strip that altoDaBarra reserved; bar 2 has y = 118 there and 70 in the wide
 * layout. faixaDoNome doubles as the switch between the two: 0 means wide.
 */
function nomeDaBarra(arranjo: Arranjo, i: number, nome: string) {
  const y = altoDaBarra(arranjo, i);
  return arranjo.faixaDoNome
    ? texto(arranjo.esquerda, y, nome, 'start', { class: 'contorno' })
    : texto(arranjo.esquerda - 8, y + 19, nome, 'end');
}

/** Perto do limiar, um risco sem decimais poderia parecer do outro lado dele. */
const escreverRisco = (v: number) => porcento(v, Math.abs(v - LIMIAR) < 0.005 ? 1 : 0);
/**
 * A negative value brings its own minus, so only the plus is added here, and zero gets no sign.
 */
const comSinal = (v: number) => `${v > 0 ? '+' : ''}${formatar(v)}`;
/**
 * A fractional step needs one decimal, as with renda and its step of 0.5; the other attributes
 * move in whole units.
 */
const valorDe = ({ passo }: Atributo, v: number) => formatar(v, passo < 1 ? 1 : 0);

// ---------------------------------------------------------------- um cliente

interface Contribuicao {
  /**
   * Travels with the number because sorting by effect breaks the match with the indexes of
   * ATRIBUTOS.
   */
  atributo: Atributo;
  valor: number;
  /** Quanto o atributo afasta o escore deste cliente do escore de um cliente médio. */
  efeito: number;
}

/** Sem as últimas casas, em que duas contribuições iguais podem diferir só pelo arredondamento da conta. */
const tamanho = (efeito: number) => Number(Math.abs(efeito).toFixed(9));

/** Por que este cliente tem este escore, do atributo que mais pesou ao que menos pesou. */
function explicar(valores: number[]) {
  // Each effect is peso × (valor − média), so the base plus the effects gives the score: −1.5 +
  // 3.1 = 1.6 for the starting client.
  const { base, contribuicoes, escore } = contribuicoesLineares(
    PESOS,
    ATRIBUTOS.map((a) => a.media),
    valores,
    INTERCEPTO,
  );
  // Effects are paired with their attributes before sorting, while the index still matches. The
  // sort compares sizes without sign, so a factor that lowers the risk can come first, and equal
  // sizes keep the order of ATRIBUTOS because the sort is stable.
  const fatores = ATRIBUTOS.map(
    (atributo, i): Contribuicao => ({ atributo, valor: valores[i]!, efeito: contribuicoes[i]! }),
  ).sort((a, b) => tamanho(b.efeito) - tamanho(a.efeito));
  const risco = sigmoide(escore);
  return { base, escore, fatores, risco, recusado: risco >= LIMIAR };
}

/**
 * Derived from explicar, so a field added there reaches the waterfall and the prompt without a
 * second declaration.
 */
type Explicacao = ReturnType<typeof explicar>;

/** Do escore de um cliente médio ao deste cliente, um degrau por atributo. */
function desenharCascata({ base, escore, fatores, recusado }: Explicacao, arranjo: Arranjo) {
  const { largura, esquerda, faixaDoNome } = arranjo;
  // Running totals: entry i is where step i begins and entry i + 1 where it ends. For the starting
  // client they go −1.5, −0.25, 0.35, 0.85, 1.3, 1.6, and the last one meets the final score up to
  // rounding.
  const totais = [base];
  for (const { efeito } of fatores) totais.push(totais.at(-1)! + efeito);
  // The threshold takes part in both ends, so its dashed line stays inside the axis even when the
  // totals all lie on one side of it. Half a unit of room is added before rounding outwards: a
  // highest total of 1.6 gives an axis that ends at 3.
  const inicio = Math.floor(Math.min(...totais, ESCORE_LIMITE) - 0.5);
  const fim = Math.ceil(Math.max(...totais, ESCORE_LIMITE) + 0.5);
  const x = escala(inicio, fim, esquerda, largura - 20);

  // The first and last bars are totals and start at the left end of the axis; those between float
  // from one running total to the next, coloured by the sign of the effect. At a value of exactly
  // 1 the unit 'anos' becomes 'ano', while units without that word pass through replace unchanged.
  const barras = [
    { de: inicio, ate: base, cor: 'var(--borda)', nome: `valor base: ${formatar(base)}` },
    ...fatores.map(({ atributo, valor, efeito }, i) => ({
      de: totais[i]!,
      ate: totais[i + 1]!,
      cor: efeito > 0 ? 'var(--serie-2)' : 'var(--serie-1)',
      nome: `${atributo.nome} = ${valorDe(atributo, valor)}${valor === 1 ? atributo.unidade.replace('anos', 'ano') : atributo.unidade}: ${comSinal(efeito)}`,
    })),
    {
      de: inicio,
      ate: escore,
      cor: recusado ? 'var(--erro)' : 'var(--ok)',
      nome: `escore final: ${formatar(escore)}`,
    },
  ];
  // Asks for the bar after the last one, then takes off the name strip that altoDaBarra included
  // for it. Seven bars give 220 in the wide layout and 348 − 16 = 332 in the narrow one.
  const chao = altoDaBarra(arranjo, barras.length) - faixaDoNome;

  // The narrow legend takes two lines, hence the extra height of faixaDoNome. A negative effect
  // runs from right to left, so each rectangle starts at the smaller end and uses the absolute
  // width, with at least 2 units so that a zero effect still shows.
  return grafico(
    largura,
    chao + 36 + faixaDoNome,
    'Contribuições de cada atributo',
    gradeX(x, marcas(inicio, fim, 6), [10, chao], (v) => formatar(v, 1)),
    faixaDoNome
      ? [
          texto(largura - 20, chao + 30, 'escore (log-odds)', 'end'),
          texto(largura - 20, chao + 44, 'laranja aumenta o risco · azul diminui', 'end'),
        ]
      : texto(largura - 20, chao + 30, 'escore (log-odds) · laranja aumenta o risco · azul diminui', 'end'),
    barras.map(({ de, ate, cor }, i) =>
      s('rect', {
        x: x(Math.min(de, ate)),
        y: altoDaBarra(arranjo, i) + 4,
        width: Math.max(2, Math.abs(x(ate) - x(de))),
        height: 22,
        rx: 3,
        fill: cor,
      }),
    ),
    // Só ao lado das barras: num cartão estreito, a linha passaria por cima dos nomes.
    barras.map((_, i) => {
      // Each segment covers 30 units from the top of its bar. In the wide layout that is the full
      // distance between bars, so the pieces join into one line; in the narrow one the bars are 46
      // apart, and the 16 left over are the strip with the name.
      const alto = altoDaBarra(arranjo, i) + 4;
      return vertical(x(ESCORE_LIMITE), [alto, alto + 30], {
        stroke: 'var(--erro)',
        'stroke-width': 1.5,
        'stroke-dasharray': '6 4',
      });
    }),
    barras.map(({ nome }, i) => nomeDaBarra(arranjo, i, nome)),
  );
}

/**
 * fatores arrives sorted by size, so the two factors the task asks for are the first two lines of
 * the data. Units such as % are already in the labels, so the values go in bare. escreverRisco
 * keeps an approved risk of 29.8% from being written as 30%, which would contradict the refusal
 * rule in the same sentence.
 */
function promptParaCliente({ fatores, risco, recusado }: Explicacao): string {
  return montarPrompt({
    papel: 'Você é analista de crédito e escreve para clientes, em linguagem simples.',
    contexto: `O modelo de risco ${recusado ? 'recusou' : 'aprovou'} o pedido (risco de ${escreverRisco(risco)}; recusa a partir de ${porcento(LIMIAR)}). Abaixo estão as contribuições de cada atributo em relação a um cliente médio: positivo aumenta o risco.`,
    tarefa:
      'Explique a decisão em até 3 frases, citando os 2 fatores que mais pesaram e o que o cliente pode fazer para melhorar.',
    restricoes:
      'Use só os números abaixo. Não invente fatores, não diga que um fator "causou" a inadimplência e não prometa aprovação futura.',
    formato: 'Texto corrido, sem termos técnicos como "log-odds".',
    entrada: fatores
      .map(
        ({ atributo, valor, efeito }) =>
          `- ${atributo.rotulo} = ${valorDe(atributo, valor)}: ${comSinal(efeito)}`,
      )
      .join('\n'),
  });
}

// ---------------------------------------------------------------- o modelo inteiro

/** Trezentos clientes simulados, sempre os mesmos, e o modelo que os avalia. */
function populacao(comCopia: boolean) {
  // The fixed seed gives the same clients on each call, so a result cached by montar stays valid.
  // Draws follow a set order for each client: the attributes, the copy, then the outcome. Adding
  // or moving one changes the clients that come after it.
  const rng = criarRng(7);
  const X: number[][] = [];
  const y: number[] = [];
  for (let i = 0; i < 300; i++) {
    // Draws beyond the slider limits are pinned to them and not drawn again, so values gather at
    // the ends: an income 2 deviations below the mean comes out as 0 and becomes 1. Simulated
    // values aren't rounded to passo.
    const valores = ATRIBUTOS.map(({ media, desvio, min, max }) =>
      Math.min(max, Math.max(min, media + desvio * sortearNormal(rng))),
    );
    // Sorteada também sem a cópia, para que os clientes sejam os mesmos nos dois casos.
    const copia = valores[0]! + 0.3 * sortearNormal(rng);
    // Quem fica inadimplente é sorteado pelo próprio modelo: ele está certo e só erra por acaso.
    y.push(rng() < sigmoide(INTERCEPTO + produtoInterno(PESOS, valores)) ? 1 : 0);
    // The outcome was drawn from the original five values in both cases; the copy only adds a
    // sixth column to what the model reads.
    X.push(comCopia ? [...valores, copia] : valores);
  }
  // Must follow the column order of X: renda at half weight, the other four attributes, the copy
  // last. With an income of 5 and a copy of 5.3, the halves add −0.625 − 0.6625 = −1.2875, close
  // to the −1.25 of the single column, so the predictions barely change.
  const colunas: readonly { nome: string; peso: number }[] = comCopia
    ? [{ nome: 'renda', peso: COPIA.peso }, ...ATRIBUTOS.slice(1), COPIA]
    : ATRIBUTOS;
  const pesos = colunas.map((coluna) => coluna.peso);
  // Takes a whole table of rows, the form importanciaPermutacao receives. The weights are captured
  // here, so each row needs as many columns as colunas has entries.
  const prever = (linhas: readonly (readonly number[])[]) =>
    linhas.map((linha) => sigmoide(INTERCEPTO + produtoInterno(pesos, linha)));
  return { X, y, colunas, prever };
}

/** Quantas vezes cada atributo é embaralhado. */
const REPETICOES = 5;

function medirImportancias(comCopia: boolean) {
  const { X, y, colunas, prever } = populacao(comCopia);
  // Shuffling has its own generator and seed, so changing REPETICOES leaves the simulated clients
  // as they are.
  const quedas = importanciaPermutacao(prever, X, y, auc, criarRng(11), REPETICOES);
  return {
    auc: auc(y, prever(X)),
    atributos: colunas.map(({ nome, peso }, j) => {
      // Column j across the clients. The spread is measured here because pinning values to the
      // limits moves it away from the nominal deviation, and the copy has no nominal deviation at
      // all.
      const valores = X.map((linha) => linha[j]!);
      return { nome, peso, desvio: desvioPadrao(valores, false), queda: quedas[j]! };
    }),
  };
}

type Importancias = ReturnType<typeof medirImportancias>;

function desenharImportancias({ atributos }: Importancias, comCopia: boolean, arranjo: Arranjo) {
  const { largura, esquerda, faixaDoNome } = arranjo;
  // Scaled by 100 to match the axis label. The lower end of the spread stops at 0, where the axis
  // begins: a mean of 0.02 with a deviation of 0.03 gives a line from 0 to 5.
  const barras = atributos.map(({ nome, queda }) => ({
    nome,
    media: 100 * queda.media,
    de: 100 * Math.max(0, queda.media - queda.desvio),
    ate: 100 * (queda.media + queda.desvio),
  }));
  // Never below 5, so tiny drops look tiny instead of being stretched across the whole width.
  const topo = Math.max(5, ...barras.map((barra) => barra.ate));
  const chao = altoDaBarra(arranjo, barras.length) - faixaDoNome;
  // The 45 units kept free on the right hold the number written after the longest line.
  const x = escala(0, topo, esquerda, largura - 45);

  return grafico(
    largura,
    chao + 36,
    'Importância por permutação',
    gradeX(x, marcas(0, topo, 5), [10, chao], escreverMarca),
    texto(largura - 8, chao + 30, 'queda da ROC-AUC ao embaralhar o atributo (× 100)', 'end'),
    barras.map(({ nome, media, de, ate }, j) => {
      // If shuffling happens to raise the AUC, the mean is negative and the width falls back to 1,
      // since a rectangle can't have a negative width. startsWith('renda') matches the column and
      // its copy, so the pair shares a colour.
      const y = altoDaBarra(arranjo, j);
      return [
        nomeDaBarra(arranjo, j, nome),
        s('rect', {
          x: esquerda,
          y: y + 5,
          width: Math.max(1, x(media) - esquerda),
          height: 20,
          rx: 3,
          fill: comCopia && nome.startsWith('renda') ? 'var(--serie-4)' : 'var(--serie-1)',
        }),
        horizontal(y + 15, [x(de), x(ate)], { stroke: 'var(--texto)', 'stroke-width': 1.5 }),
        texto(x(ate) + 6, y + 19, formatar(media, 1)),
      ];
    }),
  );
}

function comentarImportancias({ atributos }: Importancias, comCopia: boolean): string {
  if (comCopia) {
    // The minus is typed in the sentence, so the weight is negated to print 0.125 without a second
    // sign.
    return `Com a cópia, o modelo divide o peso da renda entre as duas colunas (−${formatar(-COPIA.peso, 3)} em cada). Embaralhar só uma delas tira só metade do efeito da renda, porque a outra continua no modelo. Resultado: cada uma parece pouco importante, embora a renda seja um dos fatores mais fortes. Atributos correlacionados dividem (e escondem) a importância; olhe para eles em grupo.`;
  }
  // Index 1 is comprometimento. With the nominal figures its |weight| × deviation is 0.05 × 15 =
  // 0.75, against 0.1 × 3 = 0.3 for tempo_cliente, the contrast the text builds on. The ranking in
  // the sentence depends on the weights, deviations and seeds, so changing one of them means
  // checking the wording again.
  const { nome, peso, desvio } = atributos[1]!;
  return `A importância por permutação mede quanto a nota do modelo (aqui, a ROC-AUC) cai quando um atributo é embaralhado e perde a ligação com o alvo. O peso cru engana: o de ${nome} (${formatar(peso)}) é o menor da tabela, mas o atributo está entre os três mais importantes, porque varia muito (desvio perto de ${formatar(desvio, 0)}). Já tempo_cliente tem o dobro do peso e quase não importa. |Peso| × desvio é uma aproximação bem melhor que o peso sozinho, mas não dá a ordem exata: ela depende também da distribuição de cada atributo e do ruído dos rótulos, e é isso que a permutação mede. Essa é uma explicação global: diz o que importa para o modelo em geral, não para um cliente.`;
}

// ---------------------------------------------------------------- a tela

export function montar(container: HTMLElement): Limpeza {
  // Holds at most two results, one for each state of the checkbox. They depend on nothing else, so
  // moving a client slider or turning the layout doesn't make them stale.
  const cacheGlobal = new Map<boolean, Importancias>();

  const visao = selecao({
    rotulo: 'Visão',
    opcoes: [
      ['local', 'Explicação local (um cliente)'],
      ['global', 'Importância global (permutação)'],
    ],
    aoMudar: desenhar,
  });
  const copia = caixaDeMarcar({ rotulo: 'Incluir uma cópia da renda', aoMudar: desenhar });
  // Built in the order of ATRIBUTOS, so the values that local reads line up with PESOS by index.
  const cliente = ATRIBUTOS.map((atributo) =>
    deslizante({
      rotulo: `${atributo.rotulo}: `,
      min: atributo.min,
      max: atributo.max,
      passo: atributo.passo,
      valor: atributo.cliente,
      formato: (v) => valorDe(atributo, v),
      aoMudar: desenhar,
    }),
  );
  const dadosDoCliente = controles(cliente.map((c) => c.elemento));
  const desenho = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🔎 Laboratório: por que o crédito foi recusado?'),
    paragrafo(
      `Um banco usa um modelo linear de risco de inadimplência. O crédito é recusado quando o risco passa de ${porcento(LIMIAR)}. Mexa nos dados do cliente e veja quanto cada atributo empurra o escore para cima (mais risco) ou para baixo.`,
    ),
    controles(visao.elemento, copia.elemento),
    dadosDoCliente,
    desenho,
    painel,
  );
  desenhar();
  // A layout change goes through the same redraw as the controls, and what aoVirar returns becomes
  // the lab's cleanup.
  return aoVirar(container, desenhar);

  function desenhar() {
    const ehLocal = visao.valor === 'local';
    dadosDoCliente.hidden = !ehLocal;
    // visibility keeps the checkbox's place in the row, so the view selector doesn't shift when
    // the view changes; the client sliders use hidden instead, which normally gives up their
    // space.
    copia.elemento.style.visibility = ehLocal ? 'hidden' : '';
    if (ehLocal) local();
    else global();
  }

  function local() {
    const explicado = explicar(cliente.map((c) => c.valor));
    const { base, fatores, risco, recusado } = explicado;
    desenho.replaceChildren(desenharCascata(explicado, estreito(container) ? ESTREITO : LARGO));
    // Risks under 1% get a decimal, so 0.4% isn't shown as 0%. The first factor is the largest, so
    // a zero there means that none counts: this happens with each slider at its mean, where the
    // risk is about 18%.
    painel.replaceChildren(
      metricas(
        ['Risco previsto', risco < 0.01 ? porcento(risco, 1) : escreverRisco(risco)],
        [
          'Decisão',
          recusado
            ? el('span', { class: 'erro-texto' }, 'Recusado')
            : el('span', { class: 'ok-texto' }, 'Aprovado'),
        ],
        ['Maior fator', fatores[0]!.efeito === 0 ? 'nenhum' : fatores[0]!.atributo.nome],
      ),
      explicacao(
        `O valor base (${formatar(base)}) é o escore de um cliente com todos os atributos na média. Cada barra soma peso × (valor − média). Somando tudo, chega-se exatamente ao escore final: é assim que o SHAP explica um modelo linear. Essa é uma explicação local: vale para este cliente, não para o modelo inteiro. A linha vermelha tracejada é o limiar de recusa.`,
      ),
      el('h4', null, 'Prompt para um LLM redigir a explicação ao cliente'),
      el('pre', { class: 'prompt' }, promptParaCliente(explicado)),
      paragrafo(
        'O LLM só redige: os números vêm do modelo. Sem a lista de contribuições no prompt, ele inventaria motivos plausíveis (alucinação). E, pela LGPD (art. 20), o cliente pode pedir a revisão de uma decisão tomada só por meios automatizados.',
      ),
    );
  }

  function global() {
    const comCopia = copia.valor;
    // The shuffling runs only on the first visit to each checkbox state. Storing a result that
    // came from the cache puts the same object back and changes nothing.
    const medidas = cacheGlobal.get(comCopia) ?? medirImportancias(comCopia);
    cacheGlobal.set(comCopia, medidas);
    desenho.replaceChildren(desenharImportancias(medidas, comCopia, estreito(container) ? ESTREITO : LARGO));
    painel.replaceChildren(
      metricas(
        ['ROC-AUC do modelo (300 clientes)', formatar(medidas.auc, 3)],
        ['Repetições por atributo', REPETICOES],
      ),
      tabela(
        ['Atributo', 'Peso (por unidade)', 'Desvio padrão (amostra)', '|Peso| × desvio'],
        medidas.atributos.map(({ nome, peso, desvio }) => [
          nome,
          formatar(peso, 3),
          formatar(desvio, 1),
          formatar(Math.abs(peso * desvio)),
        ]),
        'tabela',
      ),
      explicacao(comentarImportancias(medidas, comCopia)),
    );
  }
}
