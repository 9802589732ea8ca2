/*
 * Takes the four counts of a 2 × 2 table and compares the chi-square test, its Yates correction,
 * Fisher's exact test and Cramér's V. Choosing an example runs `carregar`, which builds new inputs
 * and a `desenhar` bound to them; typing in an input calls that `desenhar`, which reads the counts
 * back and replaces the result. The inputs are the only place where the counts live, so loading an
 * example discards what was typed.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { fisherExato, quiQuadradoTabela } from './math/estatistica';
import {
  aviso,
  botao,
  conta,
  controles,
  explicacao,
  lerContagem,
  metricas,
  paragrafo,
  porcento,
  tabela,
} from './pecas';

type Par<T> = readonly [T, T];

/**
 * `contagens[i][j]` belongs to row `linhas[i]` and column `colunas[j]`.
 */
interface Exemplo {
  nome: string;
  linhas: Par<string>;
  colunas: Par<string>;
  contagens: Par<Par<number>>;
}

/**
 * The type demands at least one example, so `EXEMPLOS[0]` is known to exist when `montar` loads
 * it.
 */
const EXEMPLOS: readonly [Exemplo, ...Exemplo[]] = [
  {
    nome: 'Defeitos de dois fornecedores',
    linhas: ['Fornecedor A', 'Fornecedor B'],
    colunas: ['Com defeito', 'Sem defeito'],
    contagens: [
      [2, 58],
      [3, 3],
    ],
  },
  {
    nome: 'Cancelamentos: básico × premium',
    linhas: ['Básico', 'Premium'],
    colunas: ['Cancelou', 'Ficou'],
    contagens: [
      [519, 2529],
      [80, 1107],
    ],
  },
  {
    nome: 'Campanha pequena',
    linhas: ['Com cupom', 'Sem cupom'],
    colunas: ['Comprou', 'Não comprou'],
    contagens: [
      [9, 11],
      [4, 16],
    ],
  },
];

/** Um valor para cada casa da tabela, a partir da linha e da coluna dela. */
const porCasa = <T>(f: (linha: 0 | 1, coluna: 0 | 1) => T): Par<Par<T>> => [
  [f(0, 0), f(0, 1)],
  [f(1, 0), f(1, 1)],
];

/** Um p-valor pequeno demais para quatro casas aparece em potência de dez: 3,8e-5. */
function fp(p: number): string {
  // Nenhum p-valor é zero: este só não cabe num número.
  if (p === 0) return '< 1e-300';
  return p < 0.0001 ? p.toExponential(1).replace('.', ',') : formatar(p, 4);
}

/**
 * The lower bound belongs to the stronger class: exactly 0.1 is already moderate and exactly 0.3
 * strong.
 */
function forca(v: number): string {
  if (v < 0.1) return 'fraca, mesmo que o p seja pequeno';
  return v < 0.3 ? 'moderada' : 'forte';
}

export function montar(container: HTMLElement): Limpeza {
  const entrada = el('div', null);
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧮 Laboratório: o teste de uma tabela 2 × 2'),
    paragrafo(
      'Digite as contagens ou escolha um exemplo. Compare o qui-quadrado com o exato de Fisher quando alguma casa esperada fica abaixo de 5, e veja o V de Cramér ficar pequeno numa tabela grande em que o p é minúsculo.',
    ),
    controles(EXEMPLOS.map((exemplo) => botao(exemplo.nome, () => carregar(exemplo)))),
    entrada,
    resultado,
  );
  carregar(EXEMPLOS[0]);
  return () => {};

  function carregar({ linhas, colunas, contagens }: Exemplo) {
    // `porCasa` keeps the 2 × 2 shape in the type, so `campos[i][j]` needs no check for a missing
    // cell.
    const campos = porCasa((i, j) =>
      el('input', {
        type: 'number',
        min: 0,
        step: 1,
        value: contagens[i][j],
        style: 'width: min(6rem, 22vw)',
        'aria-label': `${linhas[i]}, ${colunas[j]}`,
        oninput: desenhar,
      }),
    );
    entrada.replaceChildren(
      tabela(
        ['', ...colunas],
        campos.map((daLinha, i) => [el('b', null, linhas[i]), ...daLinha]),
        '',
      ),
    );
    // Must come after `campos` is filled, because `desenhar` reads the values from the inputs
    // themselves.
    desenhar();

    function desenhar() {
      const t = porCasa((i, j) => lerContagem(campos[i][j].value));
      const r = quiQuadradoTabela(t);
      // Uma linha ou uma coluna vazia deixa casas esperadas em zero; a tabela toda vazia, em 0 ÷ 0.
      if (!(r.menorEsperado > 0)) {
        // The condition is written as a negation because 0 ÷ 0 gives NaN and any comparison with
        // NaN is false: testing for `<= 0` would let the empty table through. Returning here also
        // protects the row rates below from dividing by zero.
        resultado.replaceChildren(aviso('Toda linha e toda coluna precisam ter ao menos uma contagem.'));
        return;
      }
      // The `true` asks for the Yates correction; `r` above holds the uncorrected test.
      const [pYates, pFisher] = [quiQuadradoTabela(t, true).p, fisherExato(t)];
      // The set holds only true or false, so size 1 means the three p-values fall on the same side
      // of 0.05. A value of exactly 0.05 counts as not below.
      const mesmoLado = new Set([r.p, pYates, pFisher].map((p) => p < 0.05)).size === 1;
      const v = formatar(r.v, 3);

      // In the first example the rows add up to 60 and 6, the columns to 5 and 61, and n is 66.
      // The expected defects are 60 × 5 ÷ 66 ≈ 4.5 and 6 × 5 ÷ 66 ≈ 0.45, both highlighted for
      // being below 5, and the smaller one brings up the advice to use Fisher. The chi-square is
      // about 16.97, so V = √(16.97 ÷ 66) ≈ 0.507.
      resultado.replaceChildren(
        tabela(
          ['Esperado se não houver associação', ...colunas, `Taxa de "${colunas[0]}" (observada)`],
          t.map((linha, i) => [
            linhas[i],
            ...r.esperados[i]!.map((esperado) =>
              esperado < 5 ? el('b', { class: 'erro-texto' }, formatar(esperado, 1)) : formatar(esperado, 1),
            ),
            porcento(linha[0] / (linha[0] + linha[1]), 1),
          ]),
          'tabela compacta',
        ),
        metricas(
          ['Qui-quadrado', `${formatar(r.qui2)} (p ${fp(r.p)})`],
          ['Com Yates', `p ${fp(pYates)}`],
          ['Exato de Fisher', `p ${fp(pFisher)}`],
          ['V de Cramér', v],
        ),
        conta([
          el('b', null, 'Conta: '),
          `esperado = linha × coluna ÷ n; χ² = Σ (O − E)² ÷ E = ${formatar(r.qui2, 3)}, com 1 grau de liberdade; V = √(χ² ÷ n) = ${v}.`,
        ]),
        r.menorEsperado < 5
          ? aviso(
              `A menor casa esperada é ${formatar(r.menorEsperado)}, abaixo de 5: o p do qui-quadrado é só uma aproximação. Use o de Fisher (${fp(pFisher)}), que é exato.`,
            )
          : explicacao(
              `Todas as casas esperadas ${r.menorEsperado > 5 ? 'passam de' : 'chegam a'} 5, `,
              mesmoLado
                ? 'e os três p-valores contam a mesma história.'
                : `mas os p-valores ficam dos dois lados de 0,05: o qui-quadrado serve; ${pFisher < 0.05 ? 'a correção de Yates é conservadora' : 'o de Fisher é conservador'}.`,
              ` O V de ${v} diz o tamanho da associação: ${forca(r.v)}.`,
            ),
      );
    }
  }
}
