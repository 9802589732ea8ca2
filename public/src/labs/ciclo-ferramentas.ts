/*
 * Plays a scripted tool-calling conversation between a user, a model and the calling code, and
 * shows its messages, token counts and elapsed time. roteiroCiclo runs the scripted model through
 * the agent loop, then replays the resulting trace while keeping a running history size and a
 * clock. montar rebuilds that script from two checkboxes on every redraw and reveals it step by
 * step. Once the last step is visible, fecharConta turns the recorded model calls into bars and
 * totals. Tokens and seconds are constants added up, not measurements.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { type Chamada, type Ferramentas, modeloDeRoteiro, type Resultado, rodarAgente } from './math/agentes';
import { soma } from './math/comum';
import type { Esquema } from './math/llm';
import {
  aviso,
  blocoJson,
  caixaDeMarcar,
  controles,
  explicacao,
  linhaComBarra,
  mensagem,
  metricas,
  paragrafo,
  passoAPasso,
  type Quem,
} from './pecas';

const PERGUNTA = 'Vou a Recife amanhã. Como está o tempo lá e quanto está o dólar?';

/**
 * The arguments are JSON text, parsed when the request message is built. The name has to match a
 * key of both ferramentas and SEGUNDOS.
 */
const CHAMADAS = {
  clima: { id: 'toolu_01', nome: 'consultar_clima', argumentos: '{"cidade":"Recife"}' },
  cotacao: { id: 'toolu_02', nome: 'cotacao_moeda', argumentos: '{"moeda":"USD"}' },
};

/** Tokens da primeira chamada: o texto de sistema, as definições das ferramentas e a pergunta. */
const ENTRADA_INICIAL = 950;
const SAIDA_POR_PEDIDO = 40;
const SAIDA_RESPOSTA = 60;
/** O que cada resultado acrescenta ao histórico, em tokens. */
const ENTRADA_POR_RESULTADO = 60;

const SEGUNDOS_MODELO = 1.2;
/**
 * A tool without an entry here would get an undefined duration, which turns the round's maximum
 * and the whole latency into NaN.
 */
const SEGUNDOS: Readonly<Record<string, number>> = { consultar_clima: 0.8, cotacao_moeda: 0.5 };
/**
 * Feeds both the error text and the clock, so a failed weather lookup costs 3 s instead of 0.8 s.
 */
const TIMEOUT_CLIMA = 3;

const umTexto = (campo: string): Esquema => ({
  type: 'object',
  properties: { [campo]: { type: 'string' } },
  required: [campo],
});

/**
 * The tools return fixed text and ignore their arguments. falha affects just the weather tool, so
 * the exchange rate still arrives when the weather fails.
 */
const ferramentas = (falha: boolean): Ferramentas => ({
  consultar_clima: {
    esquema: umTexto('cidade'),
    executar() {
      if (falha) throw new Error(`timeout: o serviço de clima não respondeu em ${TIMEOUT_CLIMA} s`);
      return 'Recife: 29 °C, sol';
    },
  },
  cotacao_moeda: { esquema: umTexto('moeda'), executar: () => 'USD = R$ 5,40' },
});

/**
 * These sentences repeat the 29 °C and R$ 5,40 that ferramentas returns, so changing a value there
 * means changing it here as well.
 */
const responder = (houveErro: boolean) =>
  houveErro
    ? 'Não consegui ver o clima agora: o serviço não respondeu. O dólar está em R$ 5,40. Quer que eu tente o clima de novo?'
    : 'Em Recife, 29 °C e sol. O dólar está em R$ 5,40.';

/**
 * desenhar shows json ?? nota, so json wins if a step carries both.
 */
interface Passo {
  quem: Quem;
  titulo: string;
  /** A mensagem que vai ou volta. */
  json?: object;
  /** O que acontece sem que nenhuma mensagem passe. */
  nota?: string;
}

const pedirFerramentas = (chamadas: readonly Chamada[]) =>
  chamadas.map(({ id, nome, argumentos }) => ({
    type: 'tool_use',
    id,
    name: nome,
    input: JSON.parse(argumentos),
  }));

/**
 * The id copied into tool_use_id ties a result to its tool_use block. The presence of the erro
 * key, not its value, selects the error form.
 */
const devolverResultados = (resultados: readonly Resultado[]) =>
  resultados.map((r) => ({
    type: 'tool_result',
    tool_use_id: r.id,
    ...('erro' in r ? { content: `Erro: ${r.erro}`, is_error: true } : { content: r.resultado }),
  }));

/** A conversa inteira, mensagem por mensagem, com os tokens de cada chamada ao modelo e os segundos de tudo. */
export function roteiroCiclo({ paralelo, falha }: { paralelo: boolean; falha: boolean }) {
  const { clima, cotacao } = CHAMADAS;
  // Parallel is one round with two calls; sequential is two rounds with one call, which costs an
  // extra trip to the model.
  const pedidos = paralelo ? [[clima, cotacao]] : [[clima], [cotacao]];
  const { trace } = rodarAgente(modeloDeRoteiro(pedidos, responder), ferramentas(falha), 5);

  const passos: Passo[] = [
    {
      quem: 'usuario',
      titulo: 'Você envia a pergunta (e a lista de ferramentas)',
      json: { role: 'user', content: PERGUNTA },
    },
  ];
  const chamadasModelo: { entrada: number; saida: number }[] = [];
  let historico = ENTRADA_INICIAL;
  let segundos = 0;

  /** O modelo lê o histórico inteiro, e o que ele escreve passa a fazer parte dele. */
  function chamarModelo(saida: number, titulo: string, content: object[]) {
    // The input is recorded before the output is added, since a call reads the history that came
    // before it. In the parallel case the first call is 950 in and 80 out; two results add 120, so
    // the second reads 950 + 80 + 120 = 1150.
    chamadasModelo.push({ entrada: historico, saida });
    historico += saida;
    segundos += SEGUNDOS_MODELO;
    passos.push({ quem: 'modelo', titulo, json: { role: 'assistant', content } });
  }

  function executar(chamadas: readonly Chamada[], resultados: readonly Resultado[]) {
    const linhas = chamadas.map(({ nome }, i) => {
      const duracao = falha && nome === clima.nome ? TIMEOUT_CLIMA : SEGUNDOS[nome]!;
      // Results are matched to calls by position, so both lists must have the same order and
      // length.
      const r = resultados[i]!;
      const saida = 'erro' in r ? `erro (${r.erro})` : r.resultado;
      return { duracao, texto: `${nome}: ${saida} · ${formatar(duracao, 1)} s` };
    });
    // As ferramentas de um pedido rodam juntas: a rodada dura o que dura a mais lenta.
    segundos += Math.max(...linhas.map(({ duracao }) => duracao));
    // An error counts as many tokens as a successful result, so falha alters the time but not the
    // token totals.
    historico += ENTRADA_POR_RESULTADO * resultados.length;
    passos.push(
      {
        quem: 'codigo',
        titulo:
          chamadas.length > 1
            ? 'Seu código executa as ferramentas em paralelo'
            : 'Seu código executa a ferramenta',
        nota: linhas.map(({ texto }) => texto).join('\n'),
      },
      {
        quem: 'codigo',
        titulo: 'Seu código devolve todos os resultados numa só mensagem',
        json: { role: 'user', content: devolverResultados(resultados) },
      },
    );
  }

  // A results event is shown with the calls of the request before it, so the latest request is
  // kept here. With an empty list, Math.max in executar would yield -Infinity.
  let pedidas: readonly Chamada[] = [];
  for (const evento of trace) {
    if (evento.tipo === 'resultados') {
      executar(pedidas, evento.resultados);
    } else if (evento.tipo === 'resposta') {
      chamarModelo(SAIDA_RESPOSTA, 'O modelo responde (stop_reason: "end_turn")', [
        { type: 'text', text: evento.texto },
      ]);
    } else {
      pedidas = evento.chamadas;
      const n = pedidas.length;
      const quantas = n === 1 ? 'uma ferramenta' : `${n} ferramentas de uma vez`;
      chamarModelo(
        SAIDA_POR_PEDIDO * n,
        `O modelo pede ${quantas} (stop_reason: "tool_use")`,
        pedirFerramentas(pedidas),
      );
    }
  }
  // Rounding to one decimal removes floating-point residue from the sums. Without a failure,
  // parallel takes 1.2 + 0.8 + 1.2 = 3.2 s and sequential 3 × 1.2 + 0.8 + 0.5 = 4.9 s.
  return { passos, chamadasModelo, latencia: Math.round(segundos * 10) / 10 };
}

const ROTULOS: Record<Quem, string> = { usuario: '👤 Você', modelo: '🤖 Modelo', codigo: '⚙️ Seu código' };

export function montar(container: HTMLElement): Limpeza {
  const paralelo = caixaDeMarcar({
    rotulo: 'O modelo pede as duas ferramentas em paralelo',
    marcada: true,
    classe: 'opcao-assunto',
    aoMudar: desenhar,
  });
  const falha = caixaDeMarcar({
    rotulo: 'A API do clima falha (timeout)',
    classe: 'opcao-assunto',
    aoMudar: desenhar,
  });
  // desenhar is hoisted, so it can be passed before its definition, but it reads conversa and
  // resumo; its first run has to wait until both constants exist.
  const conversa = passoAPasso(desenhar);
  const resumo = el('div', null);

  container.append(
    el('h3', null, '🔧 Laboratório: o ciclo de uma chamada de ferramenta'),
    paragrafo(
      'O modelo nunca executa nada: ele pede, e quem executa e devolve o resultado é o seu código. Avance pelas mensagens e veja o JSON que vai e volta. Depois desligue o pedido em paralelo, ou faça a API do clima falhar, e compare os tokens e o tempo.',
    ),
    controles(paralelo.elemento, falha.elemento),
    conversa.botoes,
    conversa.lista,
    resumo,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const roteiro = roteiroCiclo({ paralelo: paralelo.valor, falha: falha.valor });
    const { passos } = roteiro;
    // The returned count of visible steps decides what goes below: the totals stay hidden until it
    // reaches the length of the list.
    const vistos = conversa.mostrar(
      passos.map(({ quem, titulo, json, nota }, i) =>
        mensagem(quem, `${i + 1}. ${ROTULOS[quem]}`, el('b', null, titulo), blocoJson(json ?? nota)),
      ),
    );
    resumo.replaceChildren(
      ...(vistos < passos.length
        ? [paragrafo(`Passo ${vistos} de ${passos.length}. Clique em "Próximo".`)]
        : fecharConta(roteiro, paralelo.valor)),
    );
  }
}

function fecharConta(
  { chamadasModelo, latencia }: ReturnType<typeof roteiroCiclo>,
  paralelo: boolean,
): HTMLElement[] {
  // The largest call fills its bar and the others scale to it. In the parallel case, 1030 and 1210
  // tokens give about 85% and 100%.
  const maior = Math.max(...chamadasModelo.map(({ entrada, saida }) => entrada + saida));
  return [
    el('h4', null, 'Conta da conversa inteira'),
    ...chamadasModelo.map(({ entrada, saida }, i) =>
      linhaComBarra(
        `chamada ${i + 1}: ${formatar(entrada, 0)} entrada + ${saida} saída`,
        (100 * (entrada + saida)) / maior,
      ),
    ),
    metricas(
      ['Chamadas ao modelo', chamadasModelo.length],
      ['Tokens de entrada', formatar(soma(chamadasModelo.map(({ entrada }) => entrada)), 0)],
      ['Tempo total', `${formatar(latencia, 1)} s`],
    ),
    paralelo
      ? explicacao(
          'Em paralelo: uma ida e volta a menos ao modelo, e as duas APIs rodam ao mesmo tempo (o tempo da rodada é o da mais lenta).',
        )
      : aviso(
          'Em sequência: o modelo precisa de uma chamada extra, e cada chamada reenvia todo o histórico. Mais tokens e mais tempo para a mesma resposta.',
        ),
  ];
}
