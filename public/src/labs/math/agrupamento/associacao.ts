/** Regras do tipo "quem leva A também leva B", tiradas de uma lista de compras. */

type Cesta = readonly string[];

export interface Regra {
  antecedente: string;
  consequente: string;
  /** A fração das cestas com os dois itens. */
  suporte: number;
  /** Das cestas com o antecedente, a fração que tem o consequente. */
  confianca: number;
  /** Quantas vezes o antecedente multiplica a chance do consequente; 1 é não fazer diferença. */
  lift: number;
}

/** Valores que só diferem por arredondamento contam como iguais. */
const FOLGA = 1e-12;

/**
 * A fração das cestas que têm todos os itens.
 *
 * @example
 * suporte([['pao', 'cafe'], ['pao'], ['leite'], ['cafe']], ['pao']); // 0.5
 */
export function suporte(transacoes: readonly Cesta[], itens: readonly string[]): number {
  const comTodos = transacoes.filter((cesta) => itens.every((item) => cesta.includes(item)));
  return comTodos.length / transacoes.length;
}

/** As regras que alcançam o suporte e a confiança mínimos, da maior para a menor no lift. */
export function regras(transacoes: readonly Cesta[], minSup: number, minConf: number): Regra[] {
  const itens = [...new Set(transacoes.flat())].sort();
  const cestas = transacoes.map((cesta) => new Set(cesta));
  const comItem = new Map(itens.map((item) => [item, cestas.filter((cesta) => cesta.has(item))]));
  const encontradas: Regra[] = [];
  for (const [antecedente, comA] of comItem) {
    for (const [consequente, comB] of comItem) {
      if (consequente === antecedente) continue;
      const juntos = comA.filter((cesta) => cesta.has(consequente)).length / cestas.length;
      if (juntos === 0 || juntos < minSup - FOLGA) continue;
      const confianca = juntos / (comA.length / cestas.length);
      if (confianca < minConf - FOLGA) continue;
      const lift = confianca / (comB.length / cestas.length);
      encontradas.push({ antecedente, consequente, suporte: juntos, confianca, lift });
    }
  }
  return encontradas.sort(
    (r, s) =>
      (Math.abs(r.lift - s.lift) > FOLGA ? s.lift - r.lift : 0) ||
      r.antecedente.localeCompare(s.antecedente) ||
      r.consequente.localeCompare(s.consequente),
  );
}
