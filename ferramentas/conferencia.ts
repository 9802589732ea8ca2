import { availableParallelism } from 'node:os';
import { abrirPython } from '../interpretador/node';
import { comparar } from '../public/src/judge/comparar';
import { antesDasChecagens, julgar, LIMITE_VERIFICACAO_MS } from '../public/src/judge/juiz';
import { LIMITE_MS } from '../public/src/py/cliente';
import type { Executar, Julgavel, ResultadoExecucao, Topico, Veredito } from '../public/src/tipos';
import { comoExercicio } from '../public/src/ui/desafios-lab';

/** Um programa a julgar: a solução em um dos casos, que deve ser aceita, ou o template, que não deve. */
interface Prova {
  exercicio: Julgavel;
  /** "caso 2", "solução" ou "template". */
  programa: string;
  codigo: string;
  deveAceitar: boolean;
}

export interface Resultado extends Prova {
  /** O que está errado, em uma linha; `null` quando está tudo como deve. */
  achado: string | null;
  /** O que o programa imprimiu. */
  saida: string;
  /** Quanto durou a execução mais longa, sem contar o tempo em que o computador cuidou de outra coisa. */
  segundos: number;
}

/** Com todos os núcleos ocupados, um programa leva várias vezes o tempo que levaria sozinho. */
const FOLGA_DO_RELOGIO = 6;

export const limiteMs = ({ modo }: Julgavel) => (modo === 'verificacao' ? LIMITE_VERIFICACAO_MS : LIMITE_MS);

/**
 * Julga os exercícios e as etapas de projeto dos tópicos como a página julgaria, em todos os núcleos. Cada
 * tópico é entregue a `aoConferir` na ordem da lista, assim que ele e os anteriores terminam.
 */
export async function conferir(
  topicos: readonly Topico[],
  aoConferir: (topico: Topico, resultados: Resultado[]) => void,
): Promise<void> {
  const conferencias = topicos.map((topico) => {
    const provas = listarProvas(topico);
    return { topico, provas, resultados: [] as Resultado[], faltam: provas.length };
  });
  // De trás para a frente: as últimas etapas de um projeto são as que mais demoram.
  const fila = conferencias.flatMap((c) => c.provas.map((prova, i) => ({ c, prova, i })).reverse()).values();
  let entregues = 0;

  async function trabalhar(): Promise<void> {
    const python = await abrirPython();
    for (const { c, prova, i } of fila) {
      c.resultados[i] = await provar(prova, python.executar);
      c.faltam -= 1;
      while (conferencias[entregues]?.faltam === 0) {
        const { topico, resultados } = conferencias[entregues++]!;
        aoConferir(topico, resultados);
      }
    }
    await python.fechar();
  }
  const total = conferencias.reduce((soma, c) => soma + c.faltam, 0);
  await Promise.all(Array.from({ length: Math.min(availableParallelism(), total) }, trabalhar));
}

function listarProvas(topico: Topico): Prova[] {
  return [...topico.exercicios, ...(topico.desafiosLab ?? []).map(comoExercicio)].flatMap((exercicio) => [
    ...exercicio.casos.map((caso, i) => ({
      exercicio: { ...exercicio, casos: [caso] },
      programa: exercicio.casos.length > 1 ? `caso ${i + 1}` : 'solução',
      codigo: exercicio.solucao,
      deveAceitar: true,
    })),
    { exercicio, programa: 'template', codigo: exercicio.template, deveAceitar: false },
  ]);
}

async function provar(prova: Prova, executar: Executar): Promise<Resultado> {
  const { exercicio, codigo, deveAceitar } = prova;
  let segundos = 0;
  let ultima: ResultadoExecucao | undefined;

  const medir: Executar = async (pedido) => {
    const limite = limiteMs(exercicio);
    const antes = await tempoDeProcessador(executar);
    ultima = await executar({ ...pedido, limiteMs: limite * FOLGA_DO_RELOGIO });
    if (!ultima.tempoEsgotado) {
      const gastos = (await tempoDeProcessador(executar)) - antes;
      segundos = Math.max(segundos, gastos);
      ultima.tempoEsgotado = gastos * 1000 > limite;
    }
    return ultima;
  };

  // O juiz só falha quando a própria solução não roda, e então a última execução conta por quê.
  const veredito = await julgar(exercicio, codigo, medir).catch(() => null);
  const aceito = veredito?.veredito === 'Accepted';
  let achado: string | null = null;
  if (deveAceitar && !aceito) achado = explicar(prova, veredito, ultima!);
  if (!deveAceitar && aceito) achado = 'é aceito sem que o estudante escreva nada';
  if (!deveAceitar && veredito?.erro) achado = explicar(prova, veredito, ultima!);
  return { ...prova, achado, segundos, saida: antesDasChecagens(ultima!.stdout) };
}

/** O relógio do processo do Python, em segundos: só anda enquanto ele trabalha. */
async function tempoDeProcessador(executar: Executar): Promise<number> {
  const { stdout } = await executar({ code: 'import time\nprint(time.process_time())' });
  return Number(stdout);
}

function explicar({ exercicio, codigo }: Prova, veredito: Veredito | null, r: ResultadoExecucao): string {
  if (r.tempoEsgotado) return `passa de ${limiteMs(exercicio) / 1000} segundos`;
  const erro = r.erro ?? veredito?.erro;
  if (erro) return resumirErro(erro, codigo);
  if (veredito?.checagens) {
    const falhas = veredito.checagens.filter((c) => !c.ok).map((c) => `"${c.texto}"`);
    return falhas.length ? `não passa em ${falhas.join(', ')}` : 'não tem nenhuma checagem';
  }
  const esperadas = veredito?.esperado?.split('\n') ?? [];
  const obtidas = veredito?.obtido?.split('\n') ?? [];
  const difere = (i: number) => !comparar(esperadas[i] ?? '', obtidas[i] ?? '', exercicio.tolerancia);
  const linha = [...esperadas.keys(), ...obtidas.keys()].find(difere) ?? 0;
  const diferenca = `esperava "${esperadas[linha] ?? ''}" e saiu "${obtidas[linha] ?? ''}"`;
  // Sem saída escrita no caso, a esperada é a da própria solução, rodada um instante antes.
  return exercicio.casos[0]?.esperado == null ? `muda a cada execução: ${diferenca}` : diferenca;
}

/** A última linha do relato do Python, que diz o que houve, e onde foi. */
function resumirErro(erro: string, codigo: string): string {
  const linha = Number([...erro.matchAll(/File "<exec>", line (\d+)/g)].at(-1)?.[1]);
  const nasChecagens = linha > codigo.split('\n').length;
  const onde = nasChecagens ? ' (nas checagens)' : linha ? ` (linha ${linha})` : '';
  return `${erro.trim().split('\n').at(-1)}${onde}`;
}
