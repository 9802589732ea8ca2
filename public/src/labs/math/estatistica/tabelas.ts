import { soma } from '../comum';
import { quiQuadradoSf } from './distribuicoes';

function estrato(n: number, parteTratada: number, base: number, efeito: number) {
  const nt = Math.round(n * parteTratada);
  const nc = n - nt;
  const ct = Math.round(nt * Math.min(1, Math.max(0, base + efeito)));
  const cc = Math.round(nc * base);
  return { nt, nc, ct, cc, dif: ct / nt - cc / nc };
}

/**
 * O paradoxo de Simpson com pacientes leves e graves: o tratamento soma o mesmo `efeito` à recuperação nos
 * dois grupos, mas a comparação ingênua mistura o efeito dele com a gravidade de quem o recebe. A ajustada
 * compara dentro de cada grupo e pesa cada diferença pelo tamanho do grupo.
 *
 * Em cada grupo: `nt` tratados e `nc` não tratados, dos quais `ct` e `cc` se recuperam.
 */
export function confundimento({
  nLeve,
  nGrave,
  tratLeve,
  tratGrave,
  baseLeve,
  baseGrave,
  efeito,
}: {
  nLeve: number;
  nGrave: number;
  tratLeve: number;
  tratGrave: number;
  baseLeve: number;
  baseGrave: number;
  efeito: number;
}) {
  const leve = estrato(nLeve, tratLeve, baseLeve, efeito);
  const grave = estrato(nGrave, tratGrave, baseGrave, efeito);
  const tratados = (leve.ct + grave.ct) / (leve.nt + grave.nt);
  const controles = (leve.cc + grave.cc) / (leve.nc + grave.nc);
  const ajustada = (nLeve * leve.dif + nGrave * grave.dif) / (nLeve + nGrave);
  return { leve, grave, tratados, controles, ingenua: tratados - controles, ajustada };
}

/**
 * O teste qui-quadrado de uma tabela de contagens: o quanto elas se afastam do que se esperaria se linhas e
 * colunas não tivessem relação. O p diz se há associação; o V de Cramér (`v`, de 0 a 1), o tamanho dela.
 *
 * A correção de Yates tira meio ponto de cada diferença, porque contagens andam de uma em uma e a curva
 * qui-quadrado é contínua.
 *
 * @example
 * quiQuadradoTabela([[10, 20], [30, 40]]); // qui2 0.79…, p 0.37…, v 0.08…, menorEsperado 12
 */
export function quiQuadradoTabela(tabela: readonly (readonly number[])[], yates = false) {
  const linhas = tabela.map(soma);
  const colunas = tabela[0]!.map((_, j) => soma(tabela.map((linha) => linha[j]!)));
  const n = soma(linhas);
  const esperados = linhas.map((linha) => colunas.map((coluna) => (linha * coluna) / n));

  let qui2 = 0;
  tabela.forEach((linha, i) => {
    linha.forEach((observado, j) => {
      const esperado = esperados[i]![j]!;
      const diferenca = Math.max(0, Math.abs(observado - esperado) - (yates ? 0.5 : 0));
      if (esperado > 0) qui2 += diferenca ** 2 / esperado;
    });
  });

  const gl = (linhas.length - 1) * (colunas.length - 1);
  const v = Math.sqrt(qui2 / (n * (Math.min(linhas.length, colunas.length) - 1)));
  return {
    esperados,
    qui2,
    gl,
    p: quiQuadradoSf(qui2, gl),
    v,
    menorEsperado: Math.min(...esperados.flat()),
  };
}

type Tabela2x2 = readonly [readonly [number, number], readonly [number, number]];

/**
 * O peso dado à tabela observada. Começar tão baixo deixa espaço para tabelas muitíssimo mais prováveis, e
 * assim o p sai certo até onde um número consegue ser pequeno.
 */
const PESO_OBSERVADA = 1e-280;
const PESO_DESPREZIVEL = PESO_OBSERVADA * 1e-20;

/**
 * O teste exato de Fisher de uma tabela 2 × 2: entre todas as tabelas com os mesmos totais, a chance de sair
 * uma tão rara quanto a observada, ou mais.
 *
 * @example
 * fisherExato([[3, 1], [1, 3]]); // 0.4857…, que é 17/35
 */
export function fisherExato(tabela: Tabela2x2): number {
  // Com dez bilhões em cada casa, a distribuição já é uma normal: Yates dá o mesmo p sem visitar as tabelas.
  const aproximado = quiQuadradoTabela(tabela, true);
  if (aproximado.menorEsperado > 1e10) return aproximado.p;

  let todas = PESO_OBSERVADA;
  let raras = PESO_OBSERVADA;
  // Tabelas igualmente raras contam; a folga cobre o arredondamento entre elas.
  const limite = PESO_OBSERVADA * (1 + 1e-7);

  // Passa uma contagem por vez de b e c para a e d. Cada passo muda a probabilidade por um fator simples, e
  // o caminho acaba quando uma casa se esvazia ou quando o que falta já não alteraria a soma.
  const visitar = (a: number, b: number, c: number, d: number) => {
    let peso = PESO_OBSERVADA;
    for (let i = 0; peso > PESO_DESPREZIVEL && peso < Number.POSITIVE_INFINITY; i++) {
      peso *= ((b - i) * (c - i)) / ((a + i + 1) * (d + i + 1));
      todas += peso;
      if (peso <= limite) raras += peso;
    }
  };
  const [[a, b], [c, d]] = tabela;
  visitar(a, b, c, d);
  visitar(b, a, d, c);
  return raras / todas;
}
