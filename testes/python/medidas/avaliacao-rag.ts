import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/avaliacao-rag';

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
    'juiz': {'concorda': round(acerto_juiz, 2), 'kappa': round(kappa, 2)},
    'pares': {'muda': round(inconsistente, 2), 'umaOrdem': round(acerto_uma_ordem, 2),
              'duasOrdens': round(acerto_duas_ordens, 2)},
    'auditoria': {'sensibilidade': round(sens, 2), 'especificidade': round(espec, 2),
                  **{nome: float(f'{taxa:.1%}'[:-1]) / 100
                     for nome, taxa in [('juiz', p_juiz), ('corrigida', p_corrigida), ('real', p_real)]}},
  }`,
};
