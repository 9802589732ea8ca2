/*
 * Exports a transformer project with its medidas and the text of a Python expression that reports
 * attention results and splits a parameter count into its parts.
 */
import projeto, { medidas } from '../../../public/content/deep-learning/projetos/atencao-transformers';

/**
 * With zeros elsewhere, params_gpt(0, 0, 768, 0) serves as the size of one normalisation. The
 * feed-forward size is what remains of the block after attention and two of these, so the parts
 * add up to bloco by construction.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'escala': [{'d': d, 'desvio': round(e['desvio'], 1),
                'sem': round(e['peso_max_sem'], 2), 'com': round(e['peso_max_com'], 2)}
               for d, e in escala.items()],
    'mudancaSemMascara': round(causal['sem_mascara_muda_antes'], 1),
    'memoria': [{'n': n, 'gb': round(c['gb_modelo_32x32'], 1)} for n, c in custo.items()],
    'acuracia': posicao,
    'gpt2': {
        'atencao': params_atencao(768),
        'feedForward': params_bloco(768) - params_atencao(768) - 2 * params_gpt(0, 0, 768, 0),
        'normas': 2 * params_gpt(0, 0, 768, 0),
        'bloco': params_bloco(768),
        'embeddings': params_gpt(50257, 1024, 768, 0) - params_gpt(0, 0, 768, 0),
        'normaFinal': params_gpt(0, 0, 768, 0),
        'total': transformer['gpt2_pequeno'],
    },
  }`,
};
