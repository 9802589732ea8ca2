/*
 * Builds three independent exercises on preparing data for a model: encoding categories, rescaling
 * a numeric feature, and seeing how scale changes the nearest neighbour. montar gives each one its
 * own area and stacks them with dividers. They share no mutable state; each keeps its inputs in
 * its own closure, and its desenhar reads them afresh and replaces the whole output. The first two
 * stop early with a warning when the typed input cannot be used, while the third works on a fixed
 * list of clients.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { distancia, extremos, media, semVariacao } from './math/comum';
import { desvioPadrao, parseNumeros } from './math/estatistica';
import { minMax, oneHot, ordinal, padronizar } from './math/preprocessamento';
import {
  aviso,
  avisoDeGrandes,
  type Celula,
  caixaDeMarcar,
  campo,
  controles,
  explicacao,
  grandesDemais,
  paragrafo,
  tabela,
} from './pecas';

const CATEGORIAS = 'médio, superior, fundamental, superior, pós, médio';
const ORDEM = 'fundamental, médio, superior, pós';
/**
 * Separated by semicolons because a comma can be a decimal mark here, unlike in the category
 * lists, where it separates items.
 */
const NUMEROS = '1200; 2500; 3100; 4800; 15000';

interface Cliente {
  nome: string;
  idade: number;
  renda: number;
}

/**
 * Must stay first in CLIENTES: montarDistancia measures from index 0 and recognises this row by
 * object identity, so the list has to hold this same object and not a copy.
 */
const ANA: Cliente = { nome: 'Ana', idade: 25, renda: 3000 };
const CLIENTES: readonly Cliente[] = [
  ANA,
  { nome: 'Bruno', idade: 62, renda: 3200 },
  { nome: 'Carla', idade: 27, renda: 4100 },
  { nome: 'Davi', idade: 45, renda: 9000 },
];

/** Os itens separados por vírgula. */
const lista = (texto: string) =>
  texto
    .split(',')
    .map((item) => item.trim())
    .filter(Boolean);

const dados = (cabecalho: string[], linhas: Celula[][]) => tabela(cabecalho, linhas, 'tabela tabela-dados');

export function montar(container: HTMLElement): Limpeza {
  // The order of this array is the order on the page. A block draws itself inside a detached div,
  // and the divider is skipped for index 0, which is falsy.
  const blocos = [montarCodificacao, montarNormalizacao, montarDistancia].map((montarBloco) => {
    const area = el('div', null);
    montarBloco(area);
    return area;
  });
  container.append(...blocos.flatMap((area, i) => (i ? [el('hr', { class: 'divisor' }), area] : [area])));
  return () => {};
}

function montarCodificacao(area: HTMLElement): void {
  const atributos = { class: 'largo', spellcheck: 'false' };
  const valores = campo({ rotulo: 'Valores da coluna', valor: CATEGORIAS, atributos, aoMudar: desenhar });
  const ordem = campo({ rotulo: 'Ordem (só para o ordinal)', valor: ORDEM, atributos, aoMudar: desenhar });
  const semPrimeira = caixaDeMarcar({
    rotulo: 'drop_first (remove a 1ª coluna do one-hot)',
    aoMudar: desenhar,
  });
  const saida = el('div', null);

  area.append(
    el('h3', null, '🔤 Laboratório: codificando categorias'),
    paragrafo(
      'Digite categorias separadas por vírgula. O one-hot cria uma coluna 0/1 por categoria. O ordinal troca cada categoria pela posição dela na ordem que você define.',
    ),
    controles(valores.elemento, ordem.elemento, semPrimeira.elemento),
    saida,
  );
  desenhar();

  function desenhar() {
    // lista drops blank items, so input such as ", ," counts as empty and stops below, before the
    // encoders would receive an empty list.
    const categorias = lista(valores.valor);
    if (!categorias.length) {
      saida.replaceChildren(aviso('Digite ao menos uma categoria.'));
      return;
    }
    const { colunas, linhas } = oneHot(categorias, { dropFirst: semPrimeira.valor });
    // A category missing from the order is expected to have a null code. The table tests it with
    // ??, so a code of 0 would still be printed and not replaced by the question mark.
    const codigos = ordinal(categorias, lista(ordem.valor));
    // The Set names a repeated category once: if "superior" were taken out of the order, the
    // default column holds it twice but the warning would list it a single time.
    const foraDaOrdem = [...new Set(categorias.filter((_, i) => codigos[i] === null))];

    saida.replaceChildren(
      el(
        'div',
        { class: 'lado-a-lado' },
        el(
          'div',
          null,
          el('div', { class: 'rotulo' }, `One-hot (pd.get_dummies) · ${colunas.length} coluna(s)`),
          dados(
            ['valor', ...colunas],
            categorias.map((categoria, i) => [categoria, ...linhas[i]!]),
          ),
        ),
        el(
          'div',
          null,
          el('div', { class: 'rotulo' }, 'Ordinal (OrdinalEncoder com categories=[ordem])'),
          dados(
            ['valor', 'código'],
            categorias.map((categoria, i) => [categoria, codigos[i] ?? '?']),
          ),
        ),
      ),
      foraDaOrdem.length
        ? aviso(
            `Fora da ordem definida: ${foraDaOrdem.join(', ')}. O OrdinalEncoder daria erro (ou -1 com handle_unknown).`,
          )
        : '',
      explicacao(
        semPrimeira.valor
          ? 'Com drop_first, a categoria removida vira a "referência": ela é a linha com todas as colunas em 0. Isso evita colunas redundantes (colinearidade perfeita) em modelos lineares.'
          : 'Use one-hot para categorias sem ordem (cor, cidade). Use ordinal quando existe uma ordem real (escolaridade, tamanho P < M < G). Ordinal numa categoria sem ordem inventa distâncias falsas.',
      ),
    );
  }
}

function montarNormalizacao(area: HTMLElement): void {
  // desenhar is hoisted and reads entrada and saida when it runs, so it can be attached here, but
  // the first direct call has to come after both exist.
  const entrada = el(
    'textarea',
    { rows: 2, spellcheck: 'false', 'aria-label': 'Valores da feature', oninput: desenhar },
    NUMEROS,
  );
  const saida = el('div', null);

  area.append(
    el('h3', null, '📏 Laboratório: Min-Max × padronização (z-score)'),
    paragrafo('Digite os valores de uma feature numérica, por exemplo renda. Vírgula decimal funciona.'),
    entrada,
    saida,
  );
  desenhar();

  function desenhar() {
    const { numeros } = parseNumeros(entrada.value);
    // Checked before the count and before any scaling, so a single oversized number gets this
    // warning and not the request for two numbers.
    if (grandesDemais(numeros)) {
      saida.replaceChildren(avisoDeGrandes());
      return;
    }
    if (numeros.length < 2) {
      saida.replaceChildren(aviso('Digite pelo menos 2 números.'));
      return;
    }
    // These are formatted strings for the explanation; the scaling below works on the raw numbers.
    const [menor, maior] = extremos(numeros).map((v) => formatar(v));
    // With the default values, 4800 becomes (4800 − 1200) ÷ (15000 − 1200) ≈ 0.261. For the
    // z-score the mean is 5320 and the population deviation about 4976.5, so 15000 becomes about
    // 1.945.
    const escalados = minMax(numeros);
    const padronizados = padronizar(numeros);
    // When the values are all equal, the range and the deviation are both 0, so the explanation
    // drops the formulas, which would show a division by zero.
    saida.replaceChildren(
      dados(
        ['original', 'Min-Max [0, 1]', 'z-score'],
        numeros.map((v, i) => [formatar(v), formatar(escalados[i], 3), formatar(padronizados[i], 3)]),
      ),
      explicacao(
        semVariacao(numeros)
          ? 'Todos os valores são iguais: não há variação por que dividir, e as duas escalas dão 0. '
          : `Min-Max: (x − ${menor}) ÷ (${maior} − ${menor}). z-score: (x − ${formatar(media(numeros))}) ÷ ${formatar(desvioPadrao(numeros, false))} (desvio populacional, como o StandardScaler). `,
        'Coloque um valor bem extremo e repare: no Min-Max ele "esmaga" todos os outros na outra ponta da escala. No z-score, eles também ficam espremidos; no RobustScaler (mediana e IQR), não.',
      ),
    );
  }
}

function montarDistancia(area: HTMLElement): void {
  const padronizado = caixaDeMarcar({
    rotulo: 'Padronizar idade e renda (StandardScaler) antes de medir',
    aoMudar: desenhar,
  });
  const saida = el('div', null);

  area.append(
    el('h3', null, '📍 Laboratório: a escala muda quem é o "vizinho mais próximo"'),
    paragrafo(
      'Modelos baseados em distância (k-NN, K-Means, SVM) comparam clientes pela distância entre as features. Quem é mais parecido com a Ana?',
    ),
    padronizado.elemento,
    saida,
  );
  desenhar();

  function desenhar() {
    // Both choices take a column and give back a column, so the steps below are the same with or
    // without scaling. Each feature is scaled on its own across the four clients.
    const preparar = padronizado.valor ? padronizar : (valores: number[]) => valores;
    const idades = preparar(CLIENTES.map((c) => c.idade));
    const rendas = preparar(CLIENTES.map((c) => c.renda));
    // Joins the columns back into [age, income] points in the order of CLIENTES, so an index means
    // the same client in idades, rendas, pontos and distancias.
    const pontos = CLIENTES.map((_, i) => [idades[i]!, rendas[i]!]);
    // With Euclidean distance, the raw values put Bruno at √(37² + 200²) ≈ 203 and Carla at about
    // 1100, so Bruno is nearest. Standardized, Bruno is at about 2.46 and Carla at about 0.47, so
    // the answer flips.
    const distancias = pontos.map((ponto) => distancia(ponto, pontos[0]!));
    // slice(1) keeps the 0 from the reference client to itself out of the minimum, while indexOf
    // searches the full array so that the index still fits CLIENTES. This relies on no other
    // client having exactly the same age and income as ANA, since indexOf would then stop at index
    // 0.
    const vizinho = CLIENTES[distancias.indexOf(Math.min(...distancias.slice(1)))]!;

    saida.replaceChildren(
      dados(
        ['cliente', 'idade', 'renda', 'distância até Ana'],
        CLIENTES.map((cliente, i) => [
          cliente.nome,
          cliente.idade,
          formatar(cliente.renda, 0),
          cliente === ANA ? '—' : formatar(distancias[i], padronizado.valor ? 2 : 0),
        ]),
      ),
      explicacao(
        padronizado.valor
          ? `Padronizado: as duas features pesam igual. O mais parecido com a Ana é ${vizinho.nome}, com idade e renda próximas.`
          : `Sem escala: a renda (milhares) domina a idade (dezenas). O "mais parecido" com a Ana virou ${vizinho.nome}, que tem ${vizinho.idade - ANA.idade} anos a mais, só porque a renda é parecida.`,
      ),
    );
  }
}
