/*
 * Exports a language model project with its medidas and a Python expression, as text, that gathers
 * tokenisation, perplexity, sampling and cost results into a dict.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/como-funciona-llm';

/**
 * The temperatures come from the keys of entropia, so tam_nucleo needs the same ones. Costs are
 * looked up by the pair of turns and a cache flag. The paresNovos labels follow dict order, and
 * 0.1234 becomes 12.3 through the percent format.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'frases': len(frases),
    'vocabulario': len(vocab),
    'primeirasFusoes': [a + b for a, b in fusoes[:4]],
    'tokensPorPalavra': [[k, round(v, 2)] for k, v in tokens_por_palavra.items()],
    'reembolso': aplicar_bpe('reembolso', fusoes),
    'reembolsado': aplicar_bpe('reembolsado', fusoes),
    'perplexidade': {k: round(v, 1 if k == 'unigrama' else 2) for k, v in pp.items()},
    'bitsDoBigrama': round(bits_bigrama, 2),
    'temperaturas': [{'T': T, 'azul': round(100 * softmax_t(z, T)[0]), 'entropia': round(entropia[T], 2),
                      'nucleo': tam_nucleo[T]} for T in entropia],
    'paresNovos': {nome: float(f'{v:.1%}'[:-1]) for nome, v in zip(['zero', 'baixa', 'um', 'alta'], pares_novos.values())},
    'fraseRepetida': textos[0].split(' . ')[0],
    'acertoEmbaralhada': round(100 * acerto_embaralhada, 1),
    'logprob': {'verdadeira': round(lp_verdadeira, 2), 'estranha': round(lp_estranha, 2),
                'plausivel': round(lp_plausivel, 2), 'contraria': round(logprob('a gerente negou o pedido .'), 2)},
    'custos': [{'turnos': t, 'semCache': custos[t, False], 'comCache': custos[t, True]} for t in (5, 20, 50)],
  }`,
};
