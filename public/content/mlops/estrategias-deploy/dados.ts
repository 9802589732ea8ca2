/** O que só o artigo mediu. Tudo sai de `simulacoes.py`, ao lado, que refaz as contas do projeto, exatas ou em escala maior. */

/** As medianas e as chances exatas do que `detectar` sorteia; as listas seguem as frações de 1%, 5% e 25%. */
export const canarioExato = {
  minutos: [38, 12, 6],
  caiEm30: [0.4587, 0.8208, 0.9995],
  alarmeFalso: [0.1247, 0.0714, 0.0343],
  /** Sem defeito, na primeira meia hora do canário de 1%. */
  alarmeFalsoEm30: 0.104,
  /** Com 30% de erros, no canário de 1%. */
  graveNoPrimeiroMinuto: 0.8813,
} as const;

/** A chance exata de um candidato passar por todos os portões de erros da rampa. */
export const completaARampa = { bom: 0.9816, sutil: 0.4466, sutilEmDuasHoras: 0.0009 } as const;

/** `falsos_positivos` com 5.000 testes A/A. */
export const aaRepetido = { porRequisicao: 0.0456, unidadesTrocadas: 0.2294, porUsuario: 0.0468 } as const;

/** O Thompson com as sementes de 0 a 299: os percentis 5 e 95 das conversões perdidas. */
export const banditRepetido = { sementes: 300, de: 29, ate: 199 } as const;

/**
 * As três versões em partes iguais até `porVersao` usuários em cada uma, e o resto na que converteu mais: valores esperados
 * exatos. O melhor tamanho é 3.600 usuários por versão.
 */
export const abcEncerrado = {
  porVersao: 5000,
  perdidas: 154,
  naMelhor: 0.787,
  noMelhorTamanho: 144,
} as const;
