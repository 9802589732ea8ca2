/*
 * Measures what features extracted by a language model add to a classifier, in a Python expression
 * exported with projeto and medidas. Several entries call auc or auc_res during evaluation.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/prompts-features';

/**
 * 'erroDasValidas' averages errou over valid rows whose group disagreed; indexing concordam by g
 * stretches the group flags to one per row, to match v. In 'ameacaCerta', assign works on a copy,
 * so X_llm keeps its own 'cancelar' column.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'validas': round(taxa_valida, 3),
    'humanos': {'comparaveis': int(v.sum()), 'concordancia': round(acc_llm, 3), 'kappa': round(kappa_llm, 3)},
    'rodadas': {'discordam': round(frac_disc, 3), 'erroSeConcordam': round(erro_conc, 3),
                'erroSeDiscordam': round(erro_disc, 3), 'erroDasValidas': round(errou[v & ~concordam[g]].mean(), 3)},
    'auc': {'base': round(auc_base, 3), 'llm': round(auc_llm, 3), 'ideal': round(auc_ideal, 3),
            'semCategoria': round(auc(X_llm[['valor_conta', 'meses_cliente', 'cancelar']]), 3)},
    'doFuturo': round(frac_depois, 3),
    'honesta': {'base': round(auc_base_honesta, 3), 'llm': round(auc_honesta, 3), 'ameacaCerta': round(
        auc(X_llm.assign(cancelar=df['texto'].str.contains('vou cancelar'))[antes], y[antes]), 3)},
    'sugestao': {'melhor': melhor, 'noDesenvolvimento': round(ganho_dev, 3), 'naReserva': round(ganho_reserva, 3)},
    'cache': {'textos': unicos, 'economia': round(economia, 2)},
    'final': {'base': round(auc_base_final, 3), 'comRevisao': round(auc_final, 3), 'semRevisao': round(auc_res(Xh), 3)},
  }`,
};
