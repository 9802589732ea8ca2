/*
 * Exports projeto, medidas and a Python expression that follows a question from chunking through
 * retrieval to the answer and its citation.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/rag-fundamentos';

/**
 * 'naoSeiSemOFato' counts answerable questions left unanswered because no retrieved chunk contains
 * the needed sentence; one refused with the sentence present is not counted. The slice [7:9] takes
 * the chunks at indices 7 and 8.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'prazo': fatos[0]['frase'],
    'desconto': fatos[9]['frase'],
    'trechosDoDesconto': fixos(base, 15)[7:9],
    'comResposta': len(com_resposta),
    'semResposta': len(sem_resposta),
    'fatosInteiros': inteiros['fixo 15'],
    'recall': dict(zip(['fixo', 'comTitulo', 'comSobra', 'secao'], rec_variantes.values())),
    'recallPorTamanho': {tam: por_tamanho[tam][0] for tam in (10, 40, 80)},
    'tokensCom80': por_tamanho[80][1],
    'pontaAPonta': ponta_a_ponta,
    'erros': {'busca': atribuicao['busca'], 'geracao': atribuicao['geracao']},
    'inventa': {'semInstrucao': inventa[False], 'comInstrucao': inventa[True]},
    'naoSeiIndevido': nao_sei_indevido[True],
    'naoSeiSemOFato': sum(llm_responder(p, contexto(p), True)['resposta'] is None
                          and not any(p['frase'] in trecho for trecho in contexto(p)) for p in com_resposta),
    'copiados': origem,
    'pegosPelaCitacao': pegos_pela_citacao,
  }`,
};
