import { criarRng, embaralhar, type Rng } from '../labs/math/sorteio';
import type { Alternativa, Questao, RegistroSimulado, Topico } from '../tipos';

export { criarRng, embaralhar };

/** Uma questão e o tópico de onde veio. */
export interface ItemBanco {
  topico: Topico;
  questao: Questao;
}

export interface Correcao {
  acertos: number;
  total: number;
  pct: number;
  porTopico: Record<string, { acertos: number; total: number }>;
  /** As questões erradas ou em branco, na ordem da prova. */
  erradas: ItemBanco[];
}

/** Um número estável a partir de um texto (FNV-1a de 32 bits sobre os caracteres Unicode). */
export function semente(texto: string): number {
  let h = 2166136261;
  for (const c of texto) h = Math.imul(h ^ c.codePointAt(0)!, 16777619) >>> 0;
  return h;
}

/** A mesma questão com as alternativas em outra ordem. */
export function embaralharAlternativas(q: Questao, rng: Rng): Questao {
  const ordem = embaralhar([...q.alternativas.keys()], rng);
  return {
    ...q,
    alternativas: ordem.map((i) => q.alternativas[i]!),
    correta: ordem.indexOf(q.correta),
  };
}

/**
 * As questões de um tópico com as alternativas na ordem fixa em que a aba as mostra. Cada letra é a certa
 * em cerca de um quarto das questões, para que marcar sempre a mesma não renda mais que o acaso.
 */
export function ordemDoTopico(questoes: readonly Questao[], topicoId: string): Questao[] {
  const letras = Math.max(0, ...questoes.map((q) => q.alternativas.length));
  const alvos = embaralhar(
    questoes.map((_, i) => i % letras),
    criarRng(semente(topicoId)),
  );
  return questoes.map((q, i) => {
    const alvo = alvos[i]! % q.alternativas.length;
    const erradas = q.alternativas.filter((_, j) => j !== q.correta);
    const alternativas: Alternativa[] = embaralhar(erradas, criarRng(semente(q.id)));
    alternativas.splice(alvo, 0, q.alternativas[q.correta]!);
    return { ...q, alternativas, correta: alvo };
  });
}

export function bancoDeQuestoes(topicos: readonly Topico[]): ItemBanco[] {
  return topicos.flatMap((topico) => (topico.questoes ?? []).map((questao) => ({ topico, questao })));
}

/**
 * Até `n` questões sem repetição, revezando os tópicos. A ordem dos sorteios é fixa: a mesma semente e o
 * mesmo banco dão a mesma prova.
 */
export function sortearQuestoes(banco: readonly ItemBanco[], n: number, rng: Rng): ItemBanco[] {
  const grupos = new Map<string, ItemBanco[]>();
  for (const item of banco) {
    const grupo = grupos.get(item.topico.id);
    if (grupo) grupo.push(item);
    else grupos.set(item.topico.id, [item]);
  }
  const filas = embaralhar([...grupos.values()], rng).map((grupo) => embaralhar(grupo, rng));
  const escolhidos: ItemBanco[] = [];
  for (let rodada = 0; escolhidos.length < n && filas.some((fila) => rodada < fila.length); rodada++) {
    for (const fila of filas) {
      const item = fila[rodada];
      if (item && escolhidos.length < n) escolhidos.push(item);
    }
  }
  return embaralhar(escolhidos, rng).map((item) => ({
    ...item,
    questao: embaralharAlternativas(item.questao, rng),
  }));
}

/** Corrige a prova; `respostas[i]` fica indefinida quando a questão `i` está em branco. */
export function corrigir(
  itens: readonly ItemBanco[],
  respostas: readonly (number | null | undefined)[],
): Correcao {
  const porTopico: Correcao['porTopico'] = {};
  const erradas: ItemBanco[] = [];
  itens.forEach((item, i) => {
    porTopico[item.topico.id] ??= { acertos: 0, total: 0 };
    const placar = porTopico[item.topico.id]!;
    placar.total += 1;
    if (respostas[i] === item.questao.correta) placar.acertos += 1;
    else erradas.push(item);
  });
  const total = itens.length;
  const acertos = total - erradas.length;
  return { acertos, total, pct: porcentagem(acertos, total), porTopico, erradas };
}

/** A porcentagem de um simulado guardado; os registros antigos não a traziam pronta. */
export function pctDoSimulado(h: RegistroSimulado): number {
  return h.pct ?? porcentagem(h.acertos, h.total);
}

/** Porcentagem inteira, com as metades para cima; 0 quando não há total. */
export function porcentagem(parte: number, total: number): number {
  return total ? Math.round((100 * parte) / total) : 0;
}
