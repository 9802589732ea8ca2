/*
 * Exports a RAG evaluation project with its medidas and the text of a Python expression that
 * summarises search, judge and audit results, and repeats the audit on resampled data.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/avaliacao-rag';

/**
 * The one-item for lists just bind a and h. Each of 1000 seeds draws 120 of 400 rows and corrects
 * p_juiz by the judge's error rates: 0.7 with rates 0.2 and 0.9 gives 0.5 / 0.7, about 0.71. Every
 * draw needs both human labels, or a mean is nan.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'perguntas': len(P),
    'respostas': len(R),
    'busca': {versao: [round(m, 3) for m in medias] for versao, medias in tabela.items()},
    'ganho': {'media': round(dif.mean(), 3), 'ic': [round(v, 3) for v in ic], 'positivo': round(frac_b_melhor, 3)},
    'icPorN': {n: [round(v, 3) for v in ic_n] for n, ic_n in ic_por_n.items()},
    'porTipo': {tipo: [round(v, 2) for v in (*por_tipo[tipo], acerto_por_tipo[tipo])] for tipo in por_tipo},
    'juiz': {'concorda': round(acerto_juiz, 3), 'kappa': round(kappa, 2)},
    'pares': {'muda': round(inconsistente, 2), 'sempreAPrimeira': round(np.mean((ida == 1) & (volta == 1)), 2),
              'sempreASegunda': round(np.mean((ida == 2) & (volta == 2)), 2), 'umaOrdem': round(acerto_uma_ordem, 2),
              'duasOrdens': round(acerto_duas_ordens, 2)},
    'outrasAuditorias': np.percentile([
        (p_juiz - J[a][h == 0].mean()) / (J[a][h == 1].mean() - J[a][h == 0].mean())
        for s in range(1000) for a in [np.random.RandomState(s).choice(400, 120, replace=False)]
        for h in [np.array(humano)[a]]], [2.5, 50, 97.5]).round(2).tolist(),
    'auditoria': {'sensibilidade': round(sens, 2), 'especificidade': round(espec, 2),
                  **{nome: float(f'{taxa:.1%}'[:-1]) / 100
                     for nome, taxa in [('juiz', p_juiz), ('corrigida', p_corrigida), ('real', p_real)]}},
  }`,
};
