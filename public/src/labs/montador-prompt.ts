/*
 * Lets the reader switch the parts of a prompt on and off and shows the resulting API request, a
 * token estimate and what may go wrong without the missing parts. The checkboxes and the question
 * field are the state; a change in either redraws everything from their current values. The draw
 * step collects the enabled parts into a set, from which one function builds the system and user
 * messages and another lists the risks. Texts, labels and risks live in a single table keyed by
 * part.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { contarTokensAprox } from './math/llm';
import { caixaDeMarcar, campo, explicacao, paragrafo } from './pecas';

/**
 * Position matters: the ids sent to the model are index + 1, and the sample answer in
 * `PARTES.exemplos` cites [1] for the 30-day rule. Reordering the list would make that example
 * cite the wrong document.
 */
const DOCUMENTOS = [
  'Consultas eletivas têm carência de 30 dias.',
  'Urgência e emergência: carência de 24 horas.',
  'Exames de alta complexidade: carência de 180 dias.',
];

/**
 * Key order sets the order of the checkboxes and of the listed risks, through `CHAVES`. The order
 * inside the prompt is kept apart, in `ORDEM_NO_SISTEMA`; a new part needs an entry there too if
 * its text belongs in the system message.
 */
const PARTES = {
  papel: {
    rotulo: 'Papel e objetivo',
    texto:
      'Você é o assistente de dúvidas do plano de saúde Vida Plena. Seu objetivo é tirar dúvidas de beneficiários sobre cobertura e carência.',
    risco:
      'Sem papel, o modelo não sabe de que empresa fala nem qual o tom: responde de forma genérica, às vezes sobre outro plano.',
  },
  regras: {
    rotulo: 'Instruções verificáveis',
    texto: [
      '- Responda em até 3 frases, em português simples.',
      '- Use só o que está em <documentos>.',
      '- Se não estiver nos documentos, diga: "Não encontrei essa informação. Posso te transferir para um atendente?"',
    ].join('\n'),
    risco:
      'Sem regras claras, as respostas ficam longas e o modelo completa com o que "acha" (alucinação), sem saída para quando não sabe.',
  },
  documentos: {
    rotulo: 'Documentos delimitados (XML)',
    // Vão na mensagem do usuário, junto da pergunta.
    texto: '',
    risco:
      'Sem os trechos no contexto, o modelo responde de memória: carências inventadas, com cara de certas.',
  },
  exemplos: {
    rotulo: 'Exemplo de resposta (few-shot)',
    texto: [
      '<exemplo>',
      'Pergunta: Fiz o plano semana passada, posso marcar consulta?',
      'Resposta: Ainda não: consultas eletivas têm carência de 30 dias [1].',
      '</exemplo>',
    ].join('\n'),
    risco: 'Sem exemplo, o formato da citação ([1]) e o tom variam mais entre as respostas.',
  },
  citacao: {
    rotulo: 'Pedir citação do trecho',
    texto: '- Cite o número do documento usado, como [2].',
    risco: 'Sem citação, ninguém consegue auditar de onde saiu a resposta.',
  },
};

type Parte = keyof typeof PARTES;

const CHAVES = Object.keys(PARTES) as Parte[];

/** A ordem no prompt: a regra da citação fica junto das outras, antes do exemplo. */
const ORDEM_NO_SISTEMA: readonly Parte[] = ['papel', 'regras', 'citacao', 'exemplos'];

const RISCO_SEM_DOCUMENTOS =
  'As regras mandam usar <documentos>, mas eles não foram enviados: o modelo vai dizer que não encontrou (ou, pior, inventar).';

/** As mensagens que o código enviaria à API. */
function montarMensagens(ligadas: ReadonlySet<Parte>, pergunta: string) {
  // Each document brings its own line break, so the closing `</documentos>` tag starts on a fresh
  // line without another separator.
  const documentos = DOCUMENTOS.map((texto, i) => `<documento id="${i + 1}">${texto}</documento>\n`).join('');
  // Filtering the fixed order, rather than walking the set, makes the prompt independent of the
  // order of the checkboxes. With no system part enabled, `sistema` is an empty string.
  return {
    sistema: ORDEM_NO_SISTEMA.filter((parte) => ligadas.has(parte))
      .map((parte) => PARTES[parte].texto)
      .join('\n\n'),
    usuario: ligadas.has('documentos')
      ? `<documentos>\n${documentos}</documentos>\n<pergunta>${pergunta}</pergunta>`
      : pergunta,
  };
}

function listarRiscos(ligadas: ReadonlySet<Parte>): string[] {
  const riscos = CHAVES.filter((parte) => !ligadas.has(parte)).map((parte) => PARTES[parte].risco);
  // Rules that point to absent documents contradict the prompt itself, so that risk goes first, on
  // top of the ordinary one for the missing documents. With role and rules on, the list has four
  // entries: this one, then documents, example and citation.
  return ligadas.has('regras') && !ligadas.has('documentos') ? [RISCO_SEM_DOCUMENTOS, ...riscos] : riscos;
}

export function montar(container: HTMLElement): Limpeza {
  const caixas = CHAVES.map((parte) => ({
    parte,
    caixa: caixaDeMarcar({
      rotulo: PARTES[parte].rotulo,
      marcada: parte === 'papel',
      classe: 'opcao-assunto',
      aoMudar: desenhar,
    }),
  }));
  const pergunta = campo({
    rotulo: 'Pergunta do usuário',
    valor: 'Fui contratado ontem. Posso ir ao pronto-socorro hoje?',
    atributos: { style: 'width: 100%' },
    aoMudar: desenhar,
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧩 Laboratório: montando o prompt'),
    paragrafo(
      'Ligue e desligue as partes e veja as mensagens que o seu código enviaria para a API. A contagem de tokens é uma estimativa (cerca de 4 caracteres por token); use o contador do provedor no projeto de verdade.',
    ),
    el(
      'div',
      { class: 'lista-assuntos' },
      caixas.map(({ caixa }) => caixa.elemento),
    ),
    pergunta.elemento,
    resultado,
  );
  desenhar();
  return () => {};

  function desenhar() {
    // The set is rebuilt from the checkboxes on every draw, so there is no second copy of the
    // state to keep in step.
    const ligadas = new Set(caixas.filter(({ caixa }) => caixa.valor).map(({ parte }) => parte));
    const { sistema, usuario } = montarMensagens(ligadas, pergunta.valor);
    // The "(vazio)" placeholder is for display; the count below uses the real `sistema`, so the
    // placeholder adds no tokens.
    const pedido = { system: sistema || '(vazio)', messages: [{ role: 'user', content: usuario }] };
    const tokens = contarTokensAprox(sistema) + contarTokensAprox(usuario);
    const riscos = listarRiscos(ligadas);

    // 100,000 calls times the tokens per call, divided by a million, is tokens × 0.1: 250 tokens
    // give 25.0 million. Below 20 tokens the figure is under 2, where Portuguese uses the singular
    // "milhão".
    resultado.replaceChildren(
      el('pre', { class: 'prompt' }, JSON.stringify(pedido, null, 2)),
      explicacao(
        `≈ ${formatar(tokens, 0)} tokens de entrada por chamada. Em 100 mil perguntas por mês, são ≈ ${formatar(tokens * 0.1, 1)} ${tokens < 20 ? 'milhão' : 'milhões'} de tokens.`,
      ),
      ...(riscos.length
        ? [
            el('b', null, 'O que pode dar errado com o que falta:'),
            el(
              'ul',
              null,
              riscos.map((risco) => el('li', null, risco)),
            ),
          ]
        : [
            el(
              'div',
              { class: 'explicacao ok-texto' },
              'Prompt completo: papel, regras, documentos delimitados, exemplo e citação. Agora é medir num golden set.',
            ),
          ]),
    );
  }
}
