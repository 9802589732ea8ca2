/** O que só o artigo simulou. O gerador é `simulacoes.py`, sobre o código do projeto. */

/** No mês 11: o candidato dos meses 8 a 10, que aprendeu o mês 9, e o campeão dos meses 5 a 7. */
export const noMes11 = {
  candidato: { auc: 0.91, acuracia: 0.761, dizSim: 0.311 },
  campeao: { auc: 0.902, acuracia: 0.816, dizSim: 0.502 },
};

/** No mês 16: a acurácia do candidato dos meses 13 a 15 e a do campeão dos meses 10 a 12. */
export const noMes16 = { candidato: 0.8625, campeao: 0.761 };

/** A acurácia média das quatro janelas se a extração do mês 9 tivesse dado certo. */
export const janelasSemOErro = [0.8545, 0.8494, 0.8382, 0.7706];

/** Em quantos de 20 outros mundos (sementes 0 a 19: outros pesos, outro drift, outro salto) cada resultado aparece. */
export const outrosMundos = {
  umMesVenceSemOErro: 20,
  tresMesesVencem: 13,
  historicoPerde: 19,
  mensalValidadoVence: 20,
  gatilhoFinoVenceOMensal: 16,
  gatilhoFinoPerdeFeio: 2,
};

/** Duas políticas validadas que treinam só no último mês: a mensal e a do gatilho com queda de 1 ponto. */
export const noUltimoMes = {
  mensal: { retreinos: 19, valor: 2_621_725 },
  gatilhoFino: { retreinos: 5, valor: 2_627_000 },
};
