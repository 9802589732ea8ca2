import projeto, { medidas } from '../../../public/content/mlops/projetos/monitoramento-drift';

// A taxa de calote do mundo 'conceito' é 0,4815 exatos: o 1e-9 a arredonda para cima, como se faz à mão.
export default {
  projeto,
  medidas,
  contas: `{
    'aucValidacao': round(AUC_REF, 3),
    'mundos': {m: {'ks': round(t['ks_max'], 3), 'auc': round(t['auc'], 3), 'estimada': round(estimada[m], 3),
                   'previsto': round(t['prevista'], 3), 'real': round(t['real'] + 1e-9, 3),
                   'dominio': round(dominio[m]['auc'], 2), 'em': round(proporcao[m]['estimada'], 3)}
               for m, t in tres.items()},
    'covariadoDePerto': {'auc': round(tres['covariado']['auc'], 4), 'estimada': round(estimada['covariado'], 4)},
    'maisSepara': {m: dominio[m]['mais_mudou'] for m in ['covariado', 'rotulo']},
    'testes': {nome: {'porDia': round(float((P_DIAS < nivel).sum() / 30), 2), 'dias': round(dias_com_alarme[regra], 3)}
               for nome, regra, nivel in [('semCorrecao', 'p < 0,05', 0.05), ('bonferroni', 'Bonferroni', 0.05 / 40)]},
    'diaGrande': {'ks': round(d_grande, 3), 'p': round(p_grande, 7)},
    'rotulos': {nome: {'atraso': atraso, 'base': round(base, 3), 'alarme': alarme[chave], 'expostos': expostos[chave],
                       'quedas': [round(100 * (auc_janela(hoje, atraso, alvo) - base), 1) + 0.0
                                  for hoje in range(30 + atraso, 300, 3)]}
                for nome, chave, atraso, alvo in [('calote', 'calote (90 dias)', 90, Y_CART),
                                                  ('proxy', 'atraso de 30 dias', 30, PROXY_CART)]
                for base in [auc(alvo[DIA < 120], SCORE_CART[DIA < 120])]},
    'taxaDoProxy': {'antes': round(PROXY_CART[DIA < 150].mean(), 2), 'depois': round(PROXY_CART[DIA >= 150].mean(), 2)},
    'fluxo': {'media': round(MU, 3), 'desvio': round(SIGMA, 3), 'salto': round(salto, 2),
              'z': [round(v, 2) + 0.0 for v in z.tolist()]},
    'cartas': {nome: {'dia': detector(z), 'deteccao': deteccao[nome], 'atraso': round(atraso_medio[nome], 1),
                      'falsos': falsos[nome]} for nome, detector in DETECTORES.items()},
    'recalibracao': {'treino': round(PI_TREINO, 3), 'brierAntes': round(proporcao['rotulo']['brier_antes'], 3),
                     'brierDepois': round(proporcao['rotulo']['brier_depois'], 3)},
    'painel': {m: {'sinais': [s for s, ligado in sinais.items() if ligado], 'acao': acao}
               for m, (X, y) in CENARIOS.items() for sinais, acao in [monitorar(X, proxy(y, m))]},
  }`,
};
