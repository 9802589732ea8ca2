import { media } from '../comum';
import { percentil } from '../estatistica';
import { criarRng, sortearExponencial, sortearNormal } from '../sorteio';

/** O que chega ao serviço: o momento e o tempo de trabalho de cada pedido, em milissegundos. */
interface Pedidos {
  /** Pedidos por segundo. */
  taxa: number;
  chegadas: number[];
  servicos: number[];
}

/** O espalhamento do logaritmo dos tempos de serviço: a maioria é rápida e alguns demoram bem mais. */
const SIGMA = 0.5;

export function sortearPedidos({
  taxa,
  servicoMedioMs,
  segundos = 30,
  semente = 7,
}: {
  taxa: number;
  servicoMedioMs: number;
  segundos?: number;
  semente?: number;
}): Pedidos {
  const rng = criarRng(semente);
  // O desconto faz a média dos tempos ser `servicoMedioMs`.
  const mu = Math.log(servicoMedioMs) - SIGMA ** 2 / 2;
  const chegadas: number[] = [];
  const servicos: number[] = [];
  for (;;) {
    const chegada = (chegadas.at(-1) ?? 0) + sortearExponencial(rng, 1000 / taxa);
    if (chegada > 1000 * segundos) return { taxa, chegadas, servicos };
    chegadas.push(chegada);
    servicos.push(Math.exp(mu + SIGMA * sortearNormal(rng)));
  }
}

/** As latências dos pedidos, cada um atendido pela réplica que fica livre primeiro: a espera mais o serviço. */
export function atender({ chegadas, servicos }: Pedidos, replicas: number): number[] {
  /** Quando cada réplica fica livre, da primeira à última. */
  const livres = new Array<number>(replicas).fill(0);
  return chegadas.map((chegada, i) => {
    const fim = Math.max(chegada, livres[0]!) + servicos[i]!;
    // A réplica escolhida volta para o seu lugar na ordem.
    let lugar = 0;
    for (; lugar + 1 < replicas && livres[lugar + 1]! < fim; lugar++) livres[lugar] = livres[lugar + 1]!;
    livres[lugar] = fim;
    return fim - chegada;
  });
}

/** A parte do tempo em que as réplicas trabalham; acima de 1, elas não dão conta. */
export const utilizacao = ({ taxa, servicos }: Pedidos, replicas: number): number =>
  (taxa * media(servicos)) / (1000 * replicas);

/**
 * Uma fila só diante de réplicas iguais de um serviço. Para comparar números de réplicas com os mesmos pedidos,
 * sorteie-os uma vez com `sortearPedidos`.
 *
 * @example
 * simularFila({ taxa: 120, servicoMedioMs: 40, replicas: 6 }).p95; // 123.4…
 */
export function simularFila({
  replicas,
  ...servico
}: Parameters<typeof sortearPedidos>[0] & { replicas: number }) {
  const pedidos = sortearPedidos(servico);
  const latencias = atender(pedidos, replicas);
  return {
    n: latencias.length,
    p50: percentil(latencias, 50),
    p95: percentil(latencias, 95),
    utilizacao: utilizacao(pedidos, replicas),
  };
}
