/*
 * Simulates how the parts of a prompt affect an LLM's answers when extracting features from
 * complaints, using handwritten data and no model call. Each checkbox switches one prompt part on
 * or off, and any change reruns a single update. That update reads the boxes into a record of
 * flags, assembles the prompt for the first complaint, derives an answer for each complaint,
 * validates it against a schema and compares the category with the human label. The same flags
 * choose the advice shown at the end, whose checks follow the same priorities as the simulated
 * failures.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { montarPrompt, type PartesDoPrompt, type Regra, validarResposta } from './math/explicabilidade';
import { caixaDeMarcar, controles, explicacao, metricas, paragrafo, tabela } from './pecas';

/**
 * Feeds both the schema and the restrictions text, so prompt and validation agree. The context
 * text describes each category by hand and has to be updated along with this list.
 */
const CATEGORIAS = ['cobranca', 'app', 'atendimento', 'tarifa'];

/**
 * The field names must match those in `json` of each complaint, since that object becomes the
 * answer to validate.
 */
const ESQUEMA: Record<string, Regra> = {
  categoria: { tipo: 'texto', valores: CATEGORIAS },
  urgencia: { tipo: 'inteiro', min: 1, max: 5 },
  cancelar: { tipo: 'booleano' },
};

/**
 * The order of the keys is the order of the checkboxes on screen. Each key is also used to fill
 * the object passed to `montarPrompt`, so it must exist in `PartesDoPrompt`.
 */
const PARTES = {
  papel: {
    rotulo: 'Papel',
    texto: 'Você é um analista de atendimento de um banco digital.',
  },
  contexto: {
    rotulo: 'Contexto',
    texto:
      'As reclamações vêm do formulário do app. O que cada categoria quer dizer: cobranca = valor cobrado errado; app = falha no aplicativo; atendimento = demora ou mau atendimento; tarifa = preço de tarifas e pacotes.',
  },
  tarefa: {
    rotulo: 'Tarefa',
    texto:
      'Leia a reclamação e extraia três features: a categoria, a urgência (1 a 5) e se o cliente ameaça cancelar a conta.',
  },
  restricoes: {
    rotulo: 'Restrições',
    texto: `Use apenas estas categorias: ${CATEGORIAS.join(', ')}. Se ficar em dúvida, escolha a mais próxima.`,
  },
  formato: {
    rotulo: 'Formato de saída',
    texto:
      'Responda só com um JSON, sem nenhum texto antes ou depois: {"categoria": "...", "urgencia": 1 a 5, "cancelar": true ou false}',
  },
  exemplos: {
    rotulo: 'Exemplo (few-shot)',
    texto: `Exemplo:
Reclamação: "Esperei 40 minutos no chat e a conversa caiu."
{"categoria": "atendimento", "urgencia": 3, "cancelar": false}`,
  },
};

type Parte = keyof typeof PARTES;
type Ligadas = Record<Parte, boolean>;
/**
 * `Object.keys` is typed as `string[]`, hence the cast. Checkboxes are created from this array and
 * read back by the same index.
 */
const CHAVES = Object.keys(PARTES) as Parte[];

interface Reclamacao {
  texto: string;
  /** A categoria que uma pessoa deu. */
  humano: string;
  /** A resposta de quem não recebeu um formato de saída. */
  livre: string;
  /** A categoria que o modelo inventa quando não recebe a lista. */
  solta: string;
  /**
   * The complete, correct answer, from which the faulty ones are derived.
   */
  json: { categoria: string; urgencia: number; cancelar: boolean };
}

/**
 * The tuple type guarantees at least one complaint, so the update can read the first without a
 * check. Position matters too: only the first complaint shows the failure cured by the example.
 */
const RECLAMACOES: readonly [Reclamacao, ...Reclamacao[]] = [
  {
    texto: 'Fui cobrado duas vezes na fatura de março e ninguém resolve. Se não estornarem, encerro a conta.',
    humano: 'cobranca',
    livre: 'Categoria: cobrança indevida. Urgência alta, e o cliente ameaça cancelar.',
    solta: 'cobrança indevida',
    json: { categoria: 'cobranca', urgencia: 5, cancelar: true },
  },
  {
    texto: 'O app trava toda vez que tento abrir o extrato.',
    humano: 'app',
    livre: 'Trata-se de um problema técnico no aplicativo, de urgência média.',
    solta: 'problema no app',
    json: { categoria: 'app', urgencia: 3, cancelar: false },
  },
  {
    texto: 'A mensalidade do pacote de serviços subiu sem nenhum aviso.',
    humano: 'tarifa',
    livre: 'O cliente reclama de aumento no valor do pacote. Urgência: 2.',
    solta: 'tarifa',
    json: { categoria: 'tarifa', urgencia: 2, cancelar: false },
  },
];

/** O que um modelo costuma responder à reclamação `i` com estas partes no prompt. */
function responder(r: Reclamacao, i: number, ligado: Ligadas): string {
  // Comes first because without an output format there is no JSON for the other parts to alter.
  if (!ligado.formato) return r.livre;
  // A copy, because the category may be overwritten below and the original must survive for the
  // next update. Its fields are all primitives, so a shallow copy is enough.
  const resposta = { ...r.json };
  // The third complaint's `solta` is "tarifa", which is in the list, so that answer keeps a
  // permitted category even without the restrictions. A missing context has an effect only once
  // the restrictions are on.
  if (!ligado.restricoes) resposta.categoria = r.solta;
  // Sem saber o que é cada categoria, uma tarifa mais cara parece uma cobrança errada.
  else if (!ligado.contexto && r.humano === 'tarifa') resposta.categoria = 'cobranca';
  // Adds a space after each comma and colon for legibility, and the result still parses. It would
  // also touch those characters inside strings, but none of the category values contain them.
  const json = JSON.stringify(resposta).replace(/[,:]/g, '$& ');
  // Without the example, only the first answer gets an introductory sentence, which stops the
  // whole text from being parseable JSON.
  return ligado.exemplos || i > 0 ? json : `Claro! Aqui está a classificação:\n${json}`;
}

/** O próximo passo para quem está montando o prompt. */
function aconselhar(ligado: Ligadas): string {
  // The order of these checks matters: each message assumes that the parts tested above it are
  // already on. The role is never tested, and the task is locked on.
  if (!ligado.formato) {
    return 'Sem um formato de saída, o LLM responde em texto livre. Cada resposta é diferente, e nenhuma vira uma coluna de DataFrame sem um trabalho manual. Ligue o formato de saída.';
  }
  if (!ligado.restricoes) {
    return 'Agora vem JSON, mas o LLM inventa categorias ("cobrança indevida", "problema no app"). Para virar feature (one-hot), os valores precisam vir de uma lista fechada. Ligue as restrições.';
  }
  if (!ligado.exemplos) {
    return 'Quase lá. Mesmo pedindo "só JSON", é comum o LLM pôr um texto antes, o que quebra o json.loads. Um exemplo (few-shot) mostra exatamente o formato esperado. Ligue o exemplo.';
  }
  // Reached with format, restrictions and example on. The third complaint then gets "cobranca"
  // instead of "tarifa": a permitted category that differs from the human label, so validity and
  // agreement part ways.
  if (!ligado.contexto) {
    return 'Todas as respostas são válidas, mas validade não é acerto: sem o contexto, o LLM não sabe que "mensalidade do pacote" é tarifa e chuta "cobranca". Compare sempre com rótulos humanos numa amostra. Ligue o contexto.';
  }
  return 'Respostas válidas e iguais aos rótulos humanos. Na vida real ainda falta: usar temperatura 0 (respostas estáveis), guardar a versão do modelo e o prompt, medir a concordância numa amostra maior e checar com validação cruzada se as features melhoram o modelo de churn. O papel muda pouco numa tarefa de extração como esta.';
}

export function montar(container: HTMLElement): Limpeza {
  const caixas = CHAVES.map((chave) =>
    caixaDeMarcar({ rotulo: PARTES[chave].rotulo, marcada: chave === 'tarefa', aoMudar: atualizar }),
  );
  // Sem a tarefa não há o que pedir.
  caixas[CHAVES.indexOf('tarefa')]!.elemento.querySelector('input')!.disabled = true;
  const saida = el('div', null);

  container.append(
    el('h3', null, '🧩 Laboratório: um prompt que extrai features'),
    paragrafo(
      'Um banco quer transformar reclamações em texto livre em três features para um modelo de churn: categoria, urgência e se o cliente ameaça cancelar. Ligue as partes do prompt e veja o que muda nas respostas e na validação.',
    ),
    controles(caixas.map((caixa) => caixa.elemento)),
    saida,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const ligado = Object.fromEntries(CHAVES.map((chave, i) => [chave, caixas[i]!.valor])) as Ligadas;
    const partes: PartesDoPrompt = { entrada: `Reclamação: "${RECLAMACOES[0].texto}"` };
    // A part that is off is left out of the object altogether, while `entrada` is set in any case.
    for (const chave of CHAVES) if (ligado[chave]) partes[chave] = PARTES[chave].texto;
    const resultados = RECLAMACOES.map((r, i) => {
      const resposta = responder(r, i, ligado);
      const problemas = validarResposta(resposta, ESQUEMA);
      const valida = problemas.length === 0;
      // The `&&` keeps `JSON.parse` from running on an answer that failed validation, such as free
      // text, where it would throw and interrupt the update. An invalid answer therefore never
      // counts as equal.
      const igual = valida && (JSON.parse(resposta) as Reclamacao['json']).categoria === r.humano;
      return { r, resposta, problemas, valida, igual };
    });
    // Counts the answers whose given flag is true, for example "2 de 3".
    const quantas = (qual: 'valida' | 'igual') =>
      `${resultados.filter((resultado) => resultado[qual]).length} de ${RECLAMACOES.length}`;

    saida.replaceChildren(
      el('h4', null, 'Prompt montado (para a 1ª reclamação)'),
      el('pre', { class: 'prompt' }, montarPrompt(partes)),
      el('h4', null, 'Respostas ilustrativas e validação'),
      paragrafo(
        'Estas respostas foram escritas à mão para mostrar falhas comuns. Este app não chama nenhum LLM.',
      ),
      tabela(
        ['Reclamação', 'Resposta', 'Validação', 'Rótulo humano'],
        resultados.map(({ r, resposta, problemas, valida, igual }) => [
          r.texto,
          el('code', null, resposta),
          valida ? certo('válida') : errado(problemas.join('; ')),
          [r.humano, ' ', valida && (igual ? certo('✓') : errado('✗'))],
        ]),
        'tabela respostas',
      ),
      metricas(['Respostas válidas', quantas('valida')], ['Iguais ao rótulo humano', quantas('igual')]),
      explicacao(aconselhar(ligado)),
    );
  }
}

/**
 * These constants sit below the code that uses them, which works because they are read only when
 * an update runs, after the module has been evaluated.
 */
const certo = (texto: string) => el('span', { class: 'ok-texto' }, texto);
const errado = (texto: string) => el('span', { class: 'erro-texto' }, texto);
