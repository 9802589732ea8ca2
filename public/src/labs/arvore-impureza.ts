/*
 * Measures how much a yes/no split purifies a tree node, from the class counts typed for each
 * side. The fields are the only state: carregar fills them from an example, and desenhar reads
 * them back, rejects totals it can't use, derives the parent by adding the children and shows the
 * impurities with the resulting gain. julgar turns that gain into a sentence.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { soma } from './math/comum';
import { entropia, ganhoInformacao, gini } from './math/modelos';
import {
  aviso,
  avisoDeGrandes,
  botao,
  type Controle,
  campo,
  contar,
  controles,
  explicacao,
  grandesDemais,
  paragrafo,
  selecao,
} from './pecas';

/** Quantos clientes de cada classe há num nó. */
type Lado = readonly [bons: number, maus: number];

interface Exemplo {
  nome: string;
  esquerda: Lado;
  direita: Lado;
}

/**
 * The tuple type promises at least one example, which lets montar load EXEMPLOS[0] without
 * checking for undefined.
 */
const EXEMPLOS: readonly [Exemplo, ...Exemplo[]] = [
  { nome: 'Exemplo do texto', esquerda: [4, 1], direita: [1, 4] },
  { nome: 'Divisão perfeita', esquerda: [5, 0], direita: [0, 5] },
  { nome: 'Divisão inútil', esquerda: [3, 3], direita: [2, 2] },
  { nome: 'Quase perfeita', esquerda: [9, 1], direita: [1, 9] },
];

const f3 = (v: number) => formatar(v, 3);

type Campos = readonly [bons: Controle<string>, maus: Controle<string>];

function ler([bons, maus]: Campos): Lado {
  // Forces the text into a whole count: an empty field gives 0, "2.7" gives 2 and "-3" gives 0.
  // The min and step attributes don't stop such values from being typed.
  const inteiro = (texto: string) => Math.max(0, Math.floor(Number(texto)));
  return [inteiro(bons.valor), inteiro(maus.valor)];
}

function escrever(campos: Campos, lado: Lado): void {
  // Relies on Campos and Lado sharing the same order, good clients first and bad ones second.
  lado.forEach((n, i) => {
    campos[i]!.definir(String(n));
  });
}

export function montar(container: HTMLElement): Limpeza {
  const contagem = (rotulo: string) =>
    campo({
      rotulo,
      valor: '',
      atributos: { type: 'number', min: 0, max: 999, step: 1, style: 'width: 80px' },
      aoMudar: desenhar,
    });
  const esquerda: Campos = [contagem('Esquerda: bons'), contagem('Esquerda: maus')];
  const direita: Campos = [contagem('Direita: bons'), contagem('Direita: maus')];
  const medida = selecao({
    rotulo: 'Medida',
    opcoes: [
      ['gini', 'Gini (padrão do sklearn)'],
      ['entropia', 'Entropia'],
    ],
    aoMudar: desenhar,
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🌳 Laboratório: quão boa é esta pergunta?'),
    paragrafo(
      'Uma árvore escolhe, em cada nó, a pergunta que deixa os filhos mais "puros". Digite quantos clientes de cada classe caem em cada lado da divisão.',
    ),
    controles(
      [...esquerda, ...direita].map((c) => c.elemento),
      medida.elemento,
    ),
    el(
      'div',
      { class: 'acoes' },
      EXEMPLOS.map((exemplo) => botao(exemplo.nome, () => carregar(exemplo), 'botao discreto')),
    ),
    resultado,
  );
  carregar(EXEMPLOS[0]);
  return () => {};

  function carregar(exemplo: Exemplo) {
    // Both sides are written before the explicit drawing, so the final result mixes no counts from
    // the previous example.
    escrever(esquerda, exemplo.esquerda);
    escrever(direita, exemplo.direita);
    desenhar();
  }

  function desenhar() {
    const filhos = [ler(esquerda), ler(direita)] as const;
    const [nEsq, nDir] = [soma(filhos[0]), soma(filhos[1])];
    if (grandesDemais(nEsq, nDir)) {
      resultado.replaceChildren(avisoDeGrandes());
      return;
    }
    // An empty side would make its class shares 0 ÷ 0, both in the impurity and in the bar's
    // width.
    if (nEsq === 0 || nDir === 0) {
      resultado.replaceChildren(aviso('Cada lado da divisão precisa de ao menos 1 cliente.'));
      return;
    }

    // Added class by class, so parent and children can't disagree: [4, 1] and [1, 4] give [5, 5].
    const pai: Lado = [filhos[0][0] + filhos[1][0], filhos[0][1] + filhos[1][1]];
    const [impureza, nome] = medida.valor === 'gini' ? [gini, 'Gini'] : [entropia, 'Entropia'];
    // Receives the same choice that picked impureza above, or the gain would belong to another
    // measure. For [4, 1] and [1, 4] with Gini, the parent has 0.5 and each child 1 − (0.8² +
    // 0.2²) = 0.32, so the gain is 0.18.
    const ganho = ganhoInformacao(pai, filhos, medida.valor);
    // map also passes the index and the array to impureza, so a second parameter added to gini or
    // entropia would silently receive the index.
    const [fPai, fEsq, fDir] = [pai, ...filhos].map(impureza) as [number, number, number];
    // Recovered from the gain instead of being averaged again: 0.5 − 0.18 = 0.32. It is already
    // rounded text, meant for the sentence and not for more arithmetic.
    const ponderada = f3(fPai - ganho);
    const total = nEsq + nDir;

    // The bar shows the share of good clients, 80% for [4, 1]. The division by the node's total is
    // possible because empty sides were turned away earlier.
    const no = (titulo: string, lado: Lado) =>
      el(
        'div',
        { class: 'no-arvore' },
        el('b', null, titulo),
        el(
          'div',
          { class: 'texto-sec' },
          `${contar(lado[0], 'bom', 'bons')} · ${contar(lado[1], 'mau', 'maus')} (n = ${soma(lado)})`,
        ),
        el(
          'div',
          { class: 'barra-classes' },
          el('div', { style: `width: ${(100 * lado[0]) / soma(lado)}%` }),
        ),
        `${nome} = ${f3(impureza(lado))}`,
      );

    resultado.replaceChildren(
      el(
        'div',
        { class: 'arvore' },
        no('Nó pai', pai),
        el(
          'div',
          { class: 'filhos' },
          no('Esquerda (renda ≤ limiar)', filhos[0]),
          no('Direita (renda > limiar)', filhos[1]),
        ),
      ),
      explicacao(
        `Impureza ponderada dos filhos = ${nEsq}/${total} · ${f3(fEsq)} + ${nDir}/${total} · ${f3(fDir)} = ${ponderada}. `,
        `Ganho = ${f3(fPai)} − ${ponderada} = `,
        el('b', null, f3(ganho)),
        '. ',
        julgar(ganho, fEsq === 0 && fDir === 0),
      ),
    );
  }
}

function julgar(ganho: number, filhosPuros: boolean): string {
  // Compares with a tiny number because rounding can leave a residue where the exact gain is zero.
  // This test must come before the purity one: [3, 0] and [2, 0] have pure children, but the
  // parent was pure too and the question gained nothing.
  if (ganho < 1e-9)
    return 'Ganho zero: os filhos têm a mesma mistura do pai, e a pergunta não ajuda em nada.';
  return filhosPuros
    ? 'Os dois filhos são puros: essa é a melhor pergunta possível.'
    : 'A árvore testa muitas perguntas (cada feature, cada limiar) e fica com a de maior ganho.';
}
