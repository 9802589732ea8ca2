/*
 * Turns typed shopping baskets into association rules and shows them in a table with support,
 * confidence and lift. Each edit of the text or move of a slider runs the same path: parse the
 * text, measure each item, derive the rules and replace the result. Nothing is cached between
 * runs; the textarea and the sliders hold the state.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { type Regra, regras, suporte } from './math/agrupamento';
import { aviso, controles, deslizante, explicacao, paragrafo, porcento, tabela } from './pecas';

/**
 * The item names carry no accents, and ehDoCafe compares against "pao" and "cafe" exactly as
 * written here. "pao de queijo" counts as a separate item.
 */
const EXEMPLO = `pao, manteiga, cafe
pao, manteiga
pao, leite, cafe
cafe, pao de queijo
pao, manteiga, leite
leite, achocolatado
pao, cafe
pao de queijo, cafe, leite
pao, manteiga, cafe
cafe, pao de queijo
pao, leite
achocolatado, leite, biscoito`;

/** Duas cestas de 150 itens dão 22 mil regras: desenhá-las todas travaria a digitação. */
const MAX_REGRAS = 200;

/** Uma cesta por linha, com os itens separados por vírgula. Repetir um item na mesma linha não o conta de novo. */
function ler(texto: string): string[][] {
  // Trimming and lowercasing come before the Set so that variants merge: "Pao, pao , cafe" becomes
  // pao and cafe. Empty items go next, which leaves a blank line as an empty basket for the last
  // filter to drop.
  return texto
    .split('\n')
    .map((linha) => linha.split(',').map((item) => item.trim().toLowerCase()))
    .map((itens) => [...new Set(itens.filter(Boolean))])
    .filter((cesta) => cesta.length);
}

export function montar(container: HTMLElement): Limpeza {
  // Listens to input events, so the rules are recomputed while the user types.
  const entrada = el(
    'textarea',
    { rows: 8, spellcheck: 'false', 'aria-label': 'Cestas de compras', oninput: atualizar },
    EXEMPLO,
  );
  const minSup = deslizante({
    rotulo: 'Suporte mínimo: ',
    min: 0.05,
    max: 0.6,
    passo: 0.05,
    valor: 0.15,
    formato: (v) => porcento(v),
    aoMudar: atualizar,
  });
  const minConf = deslizante({
    rotulo: 'Confiança mínima: ',
    min: 0.1,
    max: 1,
    passo: 0.05,
    valor: 0.5,
    formato: (v) => porcento(v),
    aoMudar: atualizar,
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🛒 Laboratório: o que vai junto na cesta?'),
    paragrafo(
      'Cada linha é uma compra numa padaria (itens separados por vírgula). Edite à vontade. As regras são do tipo "quem leva A também leva B".',
    ),
    entrada,
    controles(minSup.elemento, minConf.elemento),
    resultado,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const cestas = ler(entrada.value);
    // Returns before any rule is computed, replacing the old table so that it does not linger
    // beside text it no longer describes.
    if (cestas.length < 2) {
      resultado.replaceChildren(aviso('Digite ao menos 2 cestas (uma por linha).'));
      return;
    }
    // Lists each distinct item once, most frequent first. Ties fall back to the name, which keeps
    // the order steady between edits.
    const itens = [...new Set(cestas.flat())]
      .map((nome) => ({ nome, suporte: suporte(cestas, [nome]) }))
      .sort((a, b) => b.suporte - a.suporte || a.nome.localeCompare(b.nome));
    // The full list is kept because its length feeds the notice. The table takes the first
    // MAX_REGRAS entries, so calling them the highest in lift relies on regras returning them in
    // that order.
    const encontradas = regras(cestas, minSup.valor, minConf.valor);

    // The coffee remark appears when ehDoCafe finds its rule. Dividing confidence by lift gives
    // back the support of B: in the sample, pao → cafe has confidence 4/7 and lift 0.98, so cafe
    // has support 7/12, or 0.58, which is above one half.
    resultado.replaceChildren(
      paragrafo(
        `${cestas.length} cestas · suporte de cada item: `,
        itens.map((item) => `${item.nome} ${porcento(item.suporte)}`).join(', '),
      ),
      encontradas.length
        ? tabela(
            ['regra', 'suporte', 'confiança', 'lift'],
            encontradas.slice(0, MAX_REGRAS).map(linha),
            'tabela-dados compacta',
          )
        : aviso('Nenhuma regra passa nos mínimos. Diminua o suporte ou a confiança mínima.'),
      encontradas.length > MAX_REGRAS
        ? paragrafo(
            `São ${formatar(encontradas.length, 0)} regras; a tabela mostra as ${MAX_REGRAS} de maior lift.`,
          )
        : '',
      explicacao(
        'Suporte = fração das cestas com A e B juntos. Confiança = P(B | A): das cestas com A, quantas têm B. Lift = confiança ÷ suporte de B. ',
        'Lift > 1 (verde): nestas cestas, B é mais comum entre quem leva A. Com poucas cestas, pode ser acaso. Lift ≈ 1: são independentes. Lift < 1 (vermelho): um "afasta" o outro. ',
        'Repare: uma regra pode ter confiança alta só porque B é muito comum',
        encontradas.some(ehDoCafe) && ' (o café está em mais da metade das cestas: veja "pão → café")',
        '. É o lift que desmascara isso.',
      ),
    );
  }
}

/** A regra do exemplo, enquanto o café continua em mais da metade das cestas. */
const ehDoCafe = ({ antecedente, consequente, confianca, lift }: Regra) =>
  antecedente === 'pao' && consequente === 'cafe' && confianca / lift > 0.5;

/**
 * Inside this function suporte is the rule's own number and hides the imported function of the
 * same name.
 */
function linha({ antecedente, consequente, suporte, confianca, lift }: Regra) {
  // The band from 0.95 to 1.05 gets no colour because it is close to independence. The sample's
  // pao → cafe, with lift 0.98, stays plain.
  const classe = lift > 1.05 ? 'cel-preenchido' : lift < 0.95 ? 'cel-outlier' : null;
  return [
    el('span', { style: 'white-space: normal' }, `${antecedente} → ${consequente}`),
    porcento(suporte),
    porcento(confianca),
    { conteudo: formatar(lift), classe },
  ];
}
