import type { Aba, Rota, Topico } from './tipos';

export const ABAS: readonly Aba[] = ['teoria', 'laboratorio', 'exercicios', 'questoes'];

/** Só tem a aba de questões quem tem questões. */
export const abasDoTopico = ({ questoes }: Pick<Topico, 'questoes'>): Aba[] =>
  ABAS.filter((aba) => aba !== 'questoes' || questoes?.length);

/** A tela que um fragmento de endereço pede. Nunca falha: o que não entende leva ao início. */
export function parseRota(hash: string): Rota {
  const [primeiro, segundo, terceiro] = hash.replace(/^#\/?/, '').split('/').filter(Boolean);
  if (!primeiro) return { tela: 'inicio' };
  if (primeiro === 'simulado' || primeiro === 'receita' || primeiro === 'meus-estudos') {
    return { tela: primeiro };
  }
  if (primeiro === 'desafios') return segundo ? { tela: 'desafio', id: segundo } : { tela: 'desafios' };
  if (!segundo) return { tela: 'inicio' };
  return {
    tela: 'topico',
    area: primeiro,
    topico: segundo,
    aba: ABAS.find((aba) => aba === terceiro) ?? 'teoria',
  };
}

/** O que basta para apontar para uma tela; um tópico sem aba abre na teoria. */
type Destino =
  | Exclude<Rota, { tela: 'topico' }>
  | { tela: 'topico'; area: string; topico: string; aba?: Aba }
  | { tela?: undefined };

/** O fragmento de endereço de uma tela. */
export function montarRota(rota: Destino): string {
  switch (rota.tela) {
    case 'simulado':
    case 'receita':
    case 'meus-estudos':
    case 'desafios':
      return `#/${rota.tela}`;
    case 'desafio':
      return `#/desafios/${rota.id}`;
    case 'topico':
      return `#/${rota.area}/${rota.topico}/${rota.aba ?? 'teoria'}`;
    default:
      return '#/';
  }
}
