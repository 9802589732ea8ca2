/*
 * Exports Python text that reports how much accuracies, gains, splits and hashes vary between
 * runs.
 */
import projeto, { medidas } from '../../../public/content/mlops/projetos/reprodutibilidade';

/**
 * Multiplying by 900 turns accuracies back into hit counts, so 0.85 becomes 765. The split in
 * noTeste is made only for its length, which does not depend on which rows are drawn.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'noTeste': len(train_test_split(y, test_size=0.3)[1]),
    'acertos': {'sem': (900 * acuracias).round().tolist(), 'com': (900 * com_nova).round().tolist()},
    'desvios': {'acuracias': round(acuracias.std(), 4), 'ganhos': round(ganhos.std(ddof=1), 4)},
    'intervalos': {'pareado': np.round(ic95, 3).tolist(), 'naoPareado': np.round(ic_nao_pareado, 3).tolist()},
    'split': {'migraramAleatorio': round(migraram_aleatorio, 3), 'migraramHash': migraram_hash,
              'fracaoNoTeste': round(frac_teste_hash, 3)},
    'hashes': {'base': h_base, 'inversaBruta': h_embaralhada_bruta, 'umaCelula': h_uma_celula},
    'unidade': {'certa': round(acuracia_novos['unidade_certa'], 3), 'errada': round(acuracia_novos['unidade_errada'], 3)},
  }`,
};
