/**
 * A etapa 4 do projeto em outros tráfegos: `simular('sessao_fixa')[1]` com `REQ = gerar_requisicoes(semente=s)`, para s de
 * 3 a 22.
 */
export const DESEQUILIBRIO = { sementes: 20, minimo: 1.1, mediana: 1.5, maximo: 2.6 };
