import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { votoMajoritario } from './math/modelos';
import { criarRng, type Rng } from './math/sorteio';
import {
  contar,
  controles,
  deslizante,
  explicacao,
  gradeY,
  grafico,
  horizontal,
  linha,
  metricas,
  paragrafo,
  porcento,
  texto,
  vertical,
} from './pecas';
import { escala, marcas, s } from './svg';

/** Os tamanhos de floresta das duas curvas: 1, 3, 5… 101 árvores. */
const NS = Array.from({ length: 51 }, (_, i) => 2 * i + 1);

/** Quantas votações se simulam para cada tamanho. */
const CASOS = 1200;

/**
 * Simula votações de n árvores que erram juntas: em cada uma há um resultado comum, que cada árvore copia com
 * probabilidade `copia`. Devolve a fração das votações que a maioria acerta para p = 0; 0,01; 0,02… 1.
 *
 * Uma árvore acerta quando o número que lhe coube é menor que p, e a maioria acerta quando a mediana desses
 * números é. Por isso basta sortear uma vez para conhecer o resultado com qualquer p.
 */
function simular(n: number, copia: number, rng: Rng): number[] {
  const centesimo = () => Math.floor(100 * rng());
  const medianas = new Uint16Array(100);
  const votos = new Uint8Array(100);
  for (let caso = 0; caso < CASOS; caso++) {
    votos.fill(0);
    const comum = centesimo();
    for (let i = 0; i < n; i++) votos[rng() < copia ? comum : centesimo()]! += 1;
    let mediana = 0;
    for (let contados = votos[0]!; 2 * contados < n; contados += votos[mediana]!) mediana += 1;
    medianas[mediana]! += 1;
  }
  let acertos = 0;
  return [0, ...Array.from(medianas, (vezes) => (acertos += vezes) / CASOS)];
}

/** Os valores de `copia` que precisam de simulação, do mais perto do valor inicial ao mais longe. */
const COPIAS = [0.2, 0.25, 0.15, 0.3, 0.1, 0.35, 0.05, 0.4, 0.45, 0.5, 0.55, 0.6];

const simulacoes = new Map<number, { rng: Rng; prontas: number[][] }>();

/** As florestas de uma chance de copiar, da menor à maior; simula as que faltam das primeiras `quantas`. */
function florestas(copia: number, quantas = NS.length): number[][] {
  const simulacao = simulacoes.get(copia) ?? { rng: criarRng(1), prontas: [] };
  simulacoes.set(copia, simulacao);
  const { rng, prontas } = simulacao;
  while (prontas.length < quantas) prontas.push(simular(NS[prontas.length]!, copia, rng));
  return prontas;
}

function* todasAsFlorestas() {
  for (const copia of COPIAS)
    for (let quantas = 1; quantas <= NS.length; quantas++) yield florestas(copia, quantas);
}

/**
 * São milhões de sorteios para cada correlação, e fazê-los no meio de um movimento travaria a barra. Por isso as
 * florestas se simulam aos poucos, enquanto o estudante lê.
 */
function adiantarSimulacoes(): Limpeza {
  const faltam = todasAsFlorestas();
  const relogio = setInterval(() => {
    const fim = performance.now() + 4;
    while (performance.now() < fim) if (faltam.next().done) return clearInterval(relogio);
  });
  return () => clearInterval(relogio);
}

/** Duas árvores só coincidem além do acaso quando as duas copiam: a correlação entre elas é `copia` ao quadrado. */
const correlacaoCom = (copia: number) => formatar(copia ** 2, 3);

const x = escala(1, 101, 56, 582);
const y = escala(0, 1, 270, 12);

export function montar(container: HTMLElement): Limpeza {
  const arvores = deslizante({
    rotulo: 'Árvores: ',
    min: 1,
    max: 101,
    passo: 2,
    valor: 25,
    aoMudar: desenhar,
  });
  const acuracia = deslizante({
    rotulo: 'Acurácia de cada árvore p = ',
    min: 0.4,
    max: 0.9,
    passo: 0.01,
    valor: 0.65,
    formato: formatar,
    aoMudar: desenhar,
  });
  const correlacao = deslizante({
    rotulo: 'Correlação entre árvores ρ = ',
    min: 0,
    max: 0.6,
    passo: 0.05,
    valor: 0.2,
    formato: correlacaoCom,
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🌲🌲🌲 Laboratório: por que muitas árvores votando acertam mais?'),
    paragrafo(
      'Cada árvore acerta com probabilidade p. A floresta prevê pelo voto da maioria. A correlação ρ diz o quanto as árvores erram juntas.',
    ),
    controles(arvores.elemento, acuracia.elemento, correlacao.elemento),
    desenho,
    painel,
  );
  desenhar();
  return adiantarSimulacoes();

  function desenhar() {
    const n = arvores.valor;
    const p = acuracia.valor;
    const copia = correlacao.valor;
    const independentes = NS.map((tamanho) => votoMajoritario(tamanho, p));
    // Sem correlação, com chutes ou com uma árvore só, que não tem com quem errar junto, o valor exato é conhecido.
    const correlacionadas =
      copia === 0 || p === 0.5
        ? independentes
        : florestas(copia).map((acuracias, i) => (i === 0 ? p : acuracias[Math.round(100 * p)]!));

    const curvas = [
      { valores: independentes, cor: 'var(--serie-1)' },
      { valores: correlacionadas, cor: 'var(--serie-2)' },
    ];
    const emN = NS.indexOf(n);

    desenho.replaceChildren(
      grafico(
        600,
        310,
        'Acurácia do voto pelo número de árvores',
        gradeY(y, marcas(0, 1), [56, 582], (v) => porcento(v)),
        [1, 25, 51, 75, 101].map((v) => texto(x(v), 288, v, 'middle')),
        texto(582, 305, 'número de árvores', 'end'),
        horizontal(y(p), [56, 582], { stroke: 'var(--texto-sec)', 'stroke-dasharray': '6 4' }),
        curvas.map(({ valores, cor }) =>
          linha(
            valores.map((v, i) => [x(NS[i]!), y(v)]),
            cor,
            { 'stroke-width': 3 },
          ),
        ),
        vertical(x(n), [12, 270], { stroke: 'var(--texto-sec)' }),
        curvas.map(({ valores, cor }) => s('circle', { cx: x(n), cy: y(valores[emN]!), r: 5, fill: cor })),
      ),
    );

    painel.replaceChildren(
      metricas(
        ['Uma árvore', porcento(p)],
        [`${contar(n, 'independente', 'independentes')} (azul)`, porcento(independentes[emN]!, 1)],
        [`${n} com correlação ${correlacaoCom(copia)} (laranja)`, porcento(correlacionadas[emN]!, 1)],
      ),
      explicacao(explicar(p)),
    );
  }
}

function explicar(p: number): string {
  if (p < 0.5) {
    return 'Com p abaixo de 50%, cada árvore é pior que um chute, e juntar muitas só piora: a maioria erra. Um ensemble precisa de modelos melhores que o acaso.';
  }
  return p === 0.5
    ? 'Com p = 50%, cada árvore é um cara ou coroa, e o voto continua em 50% com qualquer número de árvores: juntar chutes não cria acerto.'
    : 'Se as árvores fossem independentes (azul), o voto se aproximaria de 100%. Na prática elas se parecem e erram juntas (laranja), e o ganho diminui. A Random Forest reduz essa correlação de dois jeitos: treina cada árvore numa amostra bootstrap e sorteia um subconjunto de features em cada divisão (max_features).';
}
