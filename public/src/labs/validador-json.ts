/*
 * Checks a text, typed or picked from ready-made samples, in two stages: first whether it parses
 * as JSON, then whether the value obeys a fixed schema. Each stage that fails ends the check with
 * its own message and advice. The textarea is the only state; every edit or button click runs the
 * check on its whole content and replaces the result.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { type Esquema, validarEsquema } from './math/llm';
import { aviso, botao, explicacao, paragrafo } from './pecas';

/** O que o sistema espera receber do classificador de chamados. */
const ESQUEMA: Esquema = {
  type: 'object',
  properties: {
    categoria: { type: 'string', enum: ['app', 'atendimento', 'cobranca', 'tarifa', 'outros'] },
    urgencia: { type: 'integer', minimum: 1, maximum: 5 },
    cancelar: { type: 'boolean' },
  },
  required: ['categoria', 'urgencia', 'cancelar'],
  additionalProperties: false,
};

/**
 * Serves as the first ready-made sample and as the initial content of the textarea, so the panel
 * opens on a passing case.
 */
const VALIDA = '{"categoria": "cobranca", "urgencia": 5, "cancelar": true}';

const PRONTAS = [
  ['Válida', VALIDA],
  [
    'Texto antes do JSON',
    'Claro! Aqui está a classificação:\n{"categoria": "app", "urgencia": 3, "cancelar": false}',
  ],
  ['Tipo errado', '{"categoria": "tarifa", "urgencia": "alta", "cancelar": false}'],
  ['Campo faltando e valor fora da lista', '{"categoria": "cobrança indevida", "cancelar": "sim"}'],
  ['Campo a mais', '{"categoria": "app", "urgencia": 2, "cancelar": false, "sentimento": "negativo"}'],
] as const;

/** O que vai do primeiro { ao último } é um JSON válido? */
function temJson(resposta: string): boolean {
  // Without braces the two searches return −1, so the slice is taken from −1 to 0 and comes out
  // empty. JSON.parse rejects an empty text, and the answer is false without a separate test.
  try {
    JSON.parse(resposta.slice(resposta.indexOf('{'), resposta.lastIndexOf('}') + 1));
    return true;
  } catch {
    return false;
  }
}

/** O que o parser e o esquema dizem da resposta. */
function conferir(resposta: string): HTMLElement[] {
  // Declared as unknown because parsing proves only the syntax: a bare 5 is valid JSON too, and it
  // is left to the schema to refuse it.
  let valor: unknown;
  try {
    // Parses the whole text on purpose. A sentence before the object fails here even when the
    // object itself is fine, and the message then depends on whether the cut by braces would
    // parse.
    valor = JSON.parse(resposta);
  } catch (erro) {
    return [
      aviso(el('code', null, 'JSON.parse'), ` falhou: ${(erro as SyntaxError).message}`),
      explicacao(
        temJson(resposta)
          ? 'É o erro mais comum quando o formato só é pedido no texto do prompt: o modelo escreve algo antes ou depois. Esquema imposto ou modo JSON evitam isso; sem eles, dá para recortar do primeiro { ao último } e validar mesmo assim.'
          : 'Recortar do primeiro { ao último } não resolve: aqui não sobra um JSON válido. Se a resposta foi cortada no limite de tokens, aumente o limite. Se não foi, mande o erro de volta para o modelo na retentativa.',
      ),
    ];
  }

  // An empty list means the value passed. The errors are gathered instead of stopping at the
  // first, so one answer can show several at once.
  const erros = validarEsquema(valor, ESQUEMA);
  if (erros.length) {
    return [
      aviso(`${erros.length} erro(s) de esquema:`),
      el(
        'ul',
        null,
        erros.map((erro) => el('li', null, erro)),
      ),
      explicacao(
        'Na retentativa, mande esses erros de volta para o modelo ("urgencia: esperado integer, veio string"). Se continuar falhando depois do limite, use o valor padrão ou a fila de revisão.',
      ),
    ];
  }
  return [
    el(
      'div',
      { class: 'explicacao ok-texto' },
      '✔ Passou no esquema. Ainda falta a validação de negócio (a categoria faz sentido para o texto?), que o golden set mede.',
    ),
  ];
}

export function montar(container: HTMLElement): Limpeza {
  // The handler can be named before its definition because function declarations are hoisted. It
  // uses the result element created on the next line, which exists by the time the user types.
  const resposta = el('textarea', { rows: 4, spellcheck: 'false', oninput: atualizar }, VALIDA);
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧾 Laboratório: a resposta passa no contrato?'),
    paragrafo(
      'O sistema esperava um JSON com categoria, urgência e cancelar. Escolha uma resposta pronta ou edite o texto e veja o que o parser e o esquema dizem.',
    ),
    el(
      'div',
      { class: 'acoes' },
      PRONTAS.map(([nome, texto]) =>
        botao(nome, () => {
          // Setting the value from code does not fire the input event, so the check has to be
          // called by hand right after.
          resposta.value = texto;
          atualizar();
        }),
      ),
    ),
    el('label', null, 'Resposta do LLM', resposta),
    el(
      'details',
      null,
      el('summary', null, 'Ver o esquema (JSON Schema)'),
      el('pre', { class: 'prompt' }, JSON.stringify(ESQUEMA, null, 2)),
    ),
    resultado,
  );
  // Fills in the result for the initial text, before any edit.
  atualizar();
  return () => {};

  function atualizar() {
    resultado.replaceChildren(...conferir(resposta.value));
  }
}
