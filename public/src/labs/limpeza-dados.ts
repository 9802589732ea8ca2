/*
 * Lets the reader switch cleaning steps on a small customer table and see their effect on the
 * rows, the counts and the income statistics. Each change reruns the whole pipeline from the
 * untouched raw rows, so switching a step off undoes it. The pipeline drops exact repeats, fixes
 * cities, voids impossible ages and then treats missing ages before missing incomes. Along the way
 * it marks altered cells, and the table turns those marks into colours.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { media, mediana } from './math/estatistica';
import { imputar, outliersIQR } from './math/preprocessamento';
import { caixaDeMarcar, controles, explicacao, metricas, paragrafo, selecao, tabela } from './pecas';

/**
 * A null means a missing value. The id is not unique, since the raw rows include a repeated
 * client.
 */
interface Cliente {
  id: number;
  cidade: string;
  idade: number | null;
  renda: number | null;
}

/** A base como saiu do sistema da loja, com espaços e maiúsculas como foram digitados. */
const BRUTO: readonly Cliente[] = [
  { id: 1, cidade: 'BH', idade: 34, renda: 4200 },
  { id: 2, cidade: ' bh', idade: 28, renda: 3100 },
  { id: 3, cidade: 'Contagem', idade: null, renda: 2800 },
  { id: 4, cidade: 'BH', idade: 45, renda: null },
  { id: 5, cidade: 'Betim', idade: 250, renda: 3900 },
  { id: 6, cidade: 'contagem ', idade: 39, renda: 5100 },
  { id: 2, cidade: ' bh', idade: 28, renda: 3100 },
  { id: 7, cidade: 'BH', idade: 51, renda: 95000 },
  { id: 8, cidade: 'Betim', idade: 23, renda: null },
  { id: 9, cidade: 'BH', idade: 31, renda: 3600 },
];

/**
 * The first item of each pair is the stored value and the second the label. The values 'media' and
 * 'mediana' are also handed to imputar as they are, so renaming them here affects that call.
 */
const OPCOES_AUSENTES = [
  ['manter', 'Manter vazio'],
  ['remover', 'Remover a linha'],
  ['media', 'Preencher com a média'],
  ['mediana', 'Preencher com a mediana'],
] as const;

type Ausentes = (typeof OPCOES_AUSENTES)[number][0];

interface Tratamentos {
  duplicados: boolean;
  texto: boolean;
  idadeImpossivel: boolean;
  idade: Ausentes;
  renda: Ausentes;
}

/** Um cliente depois da limpeza, com o que ela fez em cada coluna. */
interface Limpo extends Cliente {
  marcas: { [coluna in keyof Cliente]?: 'mudou' | 'preenchido' };
}

/** Aplica os tratamentos escolhidos, sempre na mesma ordem. */
function limpar(linhas: readonly Cliente[], op: Tratamentos): Limpo[] {
  // Só sai a repetição exata: " bh" e "BH" ainda são cidades diferentes aqui.
  const mantidas = op.duplicados
    ? [...new Map(linhas.map((linha) => [JSON.stringify(linha), linha])).values()]
    : linhas;
  const limpas = mantidas.map((linha): Limpo => {
    // The row is copied before any change; writing to the original would alter BRUTO and spoil
    // later runs.
    const limpa: Limpo = { ...linha, marcas: {} };
    const cidade = linha.cidade.trim().toUpperCase();
    // The mark is set only if the text really changes: ' bh' becomes 'BH' and is marked, 'BH' is
    // not. With this step on, the distinct cities fall from 5 to 3.
    if (op.texto && cidade !== linha.cidade) {
      limpa.cidade = cidade;
      limpa.marcas.cidade = 'mudou';
    }
    // Ages 0 and 120 are kept, while 250 becomes null. This has to precede the treatment of
    // missing values, which then fills or removes that row like any other gap.
    if (op.idadeImpossivel && linha.idade !== null && (linha.idade < 0 || linha.idade > 120)) {
      limpa.idade = null;
      limpa.marcas.idade = 'mudou';
    }
    return limpa;
  });
  // Age goes first, so rows removed for lacking it no longer count for income. With only that
  // removal on, client 3 leaves and the mean used to fill income rises from 15100 to 16857.
  return tratarAusentes(tratarAusentes(limpas, 'idade', op.idade), 'renda', op.renda);
}

function tratarAusentes(linhas: Limpo[], coluna: 'idade' | 'renda', como: Ausentes): Limpo[] {
  if (como === 'manter') return linhas;
  if (como === 'remover') return linhas.filter((linha) => linha[coluna] !== null);
  const { preenchido } = imputar(
    linhas.map((linha) => linha[coluna]),
    como,
  );
  // Only gaps are replaced, with a rounded value. The new mark overrides an earlier one in that
  // column, so an age voided and then filled shows as filled. The assertion relies on the column
  // having some value left, which holds for these rows.
  return linhas.map((linha) =>
    linha[coluna] === null
      ? { ...linha, [coluna]: Math.round(preenchido!), marcas: { ...linha.marcas, [coluna]: 'preenchido' } }
      : linha,
  );
}

const f0 = (v: number) => formatar(v, 0);
/**
 * Compares with null instead of testing truthiness, so a 0 would stay in the statistics.
 */
const presentes = (valores: (number | null)[]) => valores.filter((v) => v !== null);

export function montar(container: HTMLElement): Limpeza {
  const caixa = (rotulo: string) => caixaDeMarcar({ rotulo, aoMudar: atualizar });
  const ausentes = (rotulo: string) => selecao({ rotulo, opcoes: OPCOES_AUSENTES, aoMudar: atualizar });
  const duplicados = caixa('Remover duplicados');
  const texto = caixa('Padronizar cidade (strip + maiúsculas)');
  const idadeImpossivel = caixa('Idade fora de 0–120 vira ausente');
  const idade = ausentes('Ausentes em idade');
  const renda = ausentes('Ausentes em renda');
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧽 Laboratório: limpando uma base de clientes'),
    paragrafo(
      'Uma loja exportou esta base do sistema. Ela tem uma linha duplicada, cidades escritas de jeitos diferentes, uma idade impossível, idade e rendas em branco e um outlier. Ligue os tratamentos e veja o efeito.',
    ),
    controles([duplicados, texto, idadeImpossivel, idade, renda].map((c) => c.elemento)),
    resultado,
  );
  // Must follow the declarations above, because atualizar reads the value of all five controls.
  atualizar();
  return () => {};

  function atualizar() {
    const linhas = limpar(BRUTO, {
      duplicados: duplicados.valor,
      texto: texto.valor,
      idadeImpossivel: idadeImpossivel.valor,
      idade: idade.valor,
      renda: renda.valor,
    });
    // Empty cells are counted by difference over the two columns that can have gaps: the raw table
    // gives 2 × 10 - 9 - 8 = 3.
    const idades = presentes(linhas.map((linha) => linha.idade));
    const rendas = presentes(linhas.map((linha) => linha.renda));
    // The limits come from the treated incomes, so removing or filling rows can move them.
    const { q1, q3, inferior, superior } = outliersIQR(rendas);

    resultado.replaceChildren(
      metricas(
        ['Linhas', linhas.length],
        ['Células vazias', 2 * linhas.length - idades.length - rendas.length],
        ['Cidades distintas', new Set(linhas.map((linha) => linha.cidade)).size],
        ['Média da renda', f0(media(rendas))],
        ['Mediana da renda', f0(mediana(rendas))],
      ),
      tabela(
        ['id', 'cidade', 'idade', 'renda'],
        linhas.map((linha) => {
          const { marcas } = linha;
          // Null is excluded first, as it would compare as 0 and could fall below the lower limit.
          // An outlier colour takes precedence over the filled mark.
          const foraDoComum = linha.renda !== null && (linha.renda < inferior || linha.renda > superior);
          return [
            linha.id,
            celula(`"${linha.cidade}"`, marcas.cidade),
            celula(linha.idade, marcas.idade),
            celula(linha.renda, foraDoComum ? 'outlier' : marcas.renda),
          ];
        }),
        'tabela tabela-dados',
      ),
      el(
        'div',
        { class: 'rotulo' },
        'Legenda: azul = texto corrigido ou idade anulada · verde = valor preenchido · vermelho = outlier da renda (fora de 1,5·IQR)',
      ),
      explicacao(
        `IQR da renda: Q1 = ${f0(q1)}, Q3 = ${f0(q3)}, limites ${f0(inferior)} a ${f0(superior)}. `,
        `Repare que a média (${f0(media(rendas))}) é puxada pelo outlier de ${f0(Math.max(...rendas))}, e a mediana (${f0(mediana(rendas))}) quase não muda. Por isso a mediana é a escolha mais segura para preencher ausentes quando há outliers.`,
      ),
    );
  }
}

function celula(valor: string | number | null, marca?: 'mudou' | 'preenchido' | 'outlier') {
  // Only null becomes the NaN label; a 0 or an empty text would be shown as it is.
  return {
    conteudo: valor ?? el('span', { class: 'cel-vazia' }, 'NaN'),
    classe: marca ? `cel-${marca}` : null,
  };
}
