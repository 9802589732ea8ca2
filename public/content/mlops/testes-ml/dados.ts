/**
 * O que só o artigo mediu. O gerador é `simulacoes.py`, que roda sobre o projeto guiado. As diferenças de AUC estão
 * em pontos.
 */

/** Quantos lotes bons, fora os 40 da calibração, passam de algum limiar calibrado. */
export const lotesNovos = { total: 1000, alarmes: 35 };

/** O candidato menos o atual na renda baixa, em reamostras pareadas (semente 0), com o intervalo de 95%. */
export const bootstrap = { reamostras: 300, abaixoDeZero: 0.98, de: -4.1, ate: -0.1 };

/** Os modelos do projeto em 100 mil clientes novos. */
export const emCemMil = {
  /** As árvores monotônicas contra o modelo atual. */
  ganhoGeral: 0.2,
  perdaNaRendaBaixa: 2.8,
  perdaNaRendaAlta: 1.3,
  aucDoAtualNaRendaAlta: 0.763,
};

/** Quanto a logística com a região perde para o modelo atual na conta nova. */
export const perdaNaContaNova = { noTeste: 2.72, emCemMil: 0.95 };

/** O projeto refeito 20 vezes, cada uma com outro treino e outro teste: o menor e o maior valor, ou a média. */
export const vinteVezes = {
  violacoes: { de: 0.033, ate: 0.076 },
  /** Em nenhuma das 20 a restrição baixou a AUC. */
  ganhoDaRestricao: 0.451,
  /** Em quantas as árvores monotônicas ganham da logística na AUC geral. Na renda baixa, perdem nas 20. */
  vitoriasDoCandidato: 4,
  bugCaiNoDirecional: 2,
  aucComBug: { de: 0.332, ate: 0.678 },
  habilidadeComBug: { de: -0.027, ate: 0.032 },
};
