/** O que só o artigo mediu, com as tarefas e o modelo simulado do projeto. O gerador é simulacoes.py. */

/** As chamadas que terminam a etapa 2 válidas, mas com a ferramenta errada, e quantas delas alterariam dados. */
export const VALIDAS_E_ERRADAS = { total: 66, comEfeito: 41 };

/** Com o domínio trocado por um sinônimo: a porcentagem das rotas que trazem a ferramenta certa, e o acerto final. */
export const COM_SINONIMOS = { recall: 29.7, acerto: 25.7 };

/** As sementes 1 a 20 do modelo. O acerto está em porcentagem, e os ganhos, em pontos percentuais. */
export const REPETICOES = {
  sementes: 20,
  acertoCom60: { minimo: 68, maximo: 77 },
  ganhoDoRoteador: { minimo: 15, maximo: 27 },
  ganhoDaDescricao: { minimo: 5, maximo: 15 },
};
