/*
 * Exports Python text that gathers false-positive rates, interval widths and power from simulated
 * A/B tests.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/testes-hipotese-ab';

/**
 * em5 counts a row of Z as positive if any of its first five looks passes 1.96, so 0.4, 2.1, 1.0,
 * 0.3, 0.8 counts even though the last look is below the limit.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'espiar': {'noFim': round(fp_fim, 3), 'em5': round((np.abs(Z[:, :5]) > 1.96).any(axis=1).mean(), 2),
               'em10': round(fp_espiando, 3), 'comLimite': round(fp_por_limite[limite], 3)},
    'receita': {'bruta': [round(yb.mean() - ya.mean(), 2), round(largura_bruta, 2)],
                'comCuped': [round(ajuste(yb, xb).mean() - ajuste(ya, xa).mean(), 2), round(largura_cuped, 2)]},
    'winsorizar': {'antes': round(poder_bruto, 2), 'depois': round(poder_wins, 2)},
    'unidade': {'sessao': round(fp_sessao, 3), 'usuario': round(fp_delta, 3)},
    'painel': {nome: [round(v, 2) for v in medias] for nome, medias in resultado.items()},
  }`,
};
