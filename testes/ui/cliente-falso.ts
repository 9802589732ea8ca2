import { vi } from 'vitest';
import type {
  Cliente,
  EstadoPython,
  Executar,
  PedidoExecucao,
  ResultadoExecucao,
} from '../../public/src/tipos';

/** Um interpretador que responde na hora, ou quando o teste mandar, e que muda de estado a pedido dele. */
export function criarClienteFalso(
  responder: (pedido: PedidoExecucao) => Partial<ResultadoExecucao> | Promise<Partial<ResultadoExecucao>>,
) {
  let estado: EstadoPython = 'pronto';
  const executar = vi.fn<Executar>(async (pedido) => ({
    stdout: '',
    stderr: '',
    erro: null,
    tempoEsgotado: false,
    ...(await responder(pedido)),
  }));
  const cliente: Cliente = {
    executar,
    estado: () => estado,
    mensagemErro: () => null,
    aoMudarEstado: () => {},
  };
  return {
    cliente,
    executar,
    mudarEstado(novo: EstadoPython) {
      estado = novo;
      document.dispatchEvent(new CustomEvent('python-estado', { detail: novo }));
    },
  };
}

/** Uma resposta que só chega quando o teste a dá. */
export function respostaAdiada() {
  let responder: (r: Partial<ResultadoExecucao>) => void = () => {};
  const resposta = new Promise<Partial<ResultadoExecucao>>((resolver) => {
    responder = resolver;
  });
  return { resposta, responder };
}

/** O que um programa imprime quando o juiz o verifica e as checagens dão estes resultados. */
export const saidaVerificada = (impresso: string, ...checagens: boolean[]) => ({
  stdout: `${impresso}\n@@VERIFICACAO@@\n${checagens.map((ok) => `${ok ? '✔' : '✖'} checagem`).join('\n')}`,
});
