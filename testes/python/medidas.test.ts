import { afterAll, beforeAll, expect, test } from 'vitest';
import { abrirPython } from '../../interpretador/node';
import amostragem, {
  medidas as medidasAmostragem,
} from '../../public/content/estatistica/projetos/amostragem-intervalos';
import sobrevivencia, {
  medidas as medidasSobrevivencia,
} from '../../public/content/estatistica/projetos/analise-sobrevivencia';
import bayesPratica, {
  medidas as medidasBayesPratica,
} from '../../public/content/estatistica/projetos/bayesiana-pratica';
import correlacao, {
  medidas as medidasCorrelacao,
} from '../../public/content/estatistica/projetos/correlacao';
import causal, {
  medidas as medidasCausal,
} from '../../public/content/estatistica/projetos/inferencia-causal';
import bayes, {
  medidas as medidasBayes,
} from '../../public/content/estatistica/projetos/probabilidade-bayes';
import testesAb, { medidas as medidasAb } from '../../public/content/estatistica/projetos/testes-hipotese-ab';
import tabelas, { medidas as medidasTabelas } from '../../public/content/estatistica/projetos/testes-tabelas';
import avaliacaoRag, {
  medidas as medidasAvaliacaoRag,
} from '../../public/content/ia-generativa/projetos/avaliacao-rag';
import ragAvancado, {
  medidas as medidasRagAvancado,
} from '../../public/content/ia-generativa/projetos/rag-avancado';
import rag, { medidas as medidasRag } from '../../public/content/ia-generativa/projetos/rag-fundamentos';
import { chapa } from '../../public/content/ml/dbscan/dados';
import { leituras } from '../../public/content/ml/pca/dados';
import avaliacao, {
  medidas as medidasAvaliacao,
} from '../../public/content/ml/projetos/avaliacao-classificacao';
import dbscan, { medidas as medidasDbscan } from '../../public/content/ml/projetos/dbscan';
import fundamentos, { medidas as medidasFundamentos } from '../../public/content/ml/projetos/fundamentos';
import kMeans, { medidas as medidasKMeans } from '../../public/content/ml/projetos/k-means';
import limpeza, { medidas as medidasLimpeza } from '../../public/content/ml/projetos/limpeza-dados';
import overfitting, { medidas as medidasOverfitting } from '../../public/content/ml/projetos/overfitting';
import pca, { medidas as medidasPca } from '../../public/content/ml/projetos/pca';
import redes, { medidas as medidasRedes } from '../../public/content/ml/projetos/redes-neurais';
import logistica, { medidas as medidasLogistica } from '../../public/content/ml/projetos/regressao-logistica';
import svm, { medidas as medidasSvm } from '../../public/content/ml/projetos/svm';
import motores, {
  medidas as medidasMotores,
} from '../../public/content/ml/projetos/transformacao-normalizacao';
import validacao, { medidas as medidasValidacao } from '../../public/content/ml/projetos/validacao-cruzada';

/** Os números que um artigo cita do projeto guiado são os que o projeto dá. */

/** Um resultado em JSON, sem as últimas casas, em que duas somas iguais podem discordar. */
const ler = (json: string) =>
  JSON.parse(json, (_, valor) => (typeof valor === 'number' ? Number(valor.toPrecision(12)) : valor));

let python: Awaited<ReturnType<typeof abrirPython>>;
beforeAll(async () => {
  python = await abrirPython();
});
afterAll(() => python?.fechar());

test.each([
  {
    projeto: bayesPratica,
    medidas: medidasBayesPratica,
    contas: `{
      'chanceDeB': round(p_b_melhor, 3),
      'p': round(p_freq, 3),
      'ganhoRelativo': [round(v, 3) for v in ic_lift],
      'perda': {'a': round(100 * perda_a, 3), 'b': round(100 * perda_b, 3)},
      'rope': {'pior': round(p_pior, 3), 'equivalente': round(p_equivalente, 3), 'vale': round(p_vale, 3)},
      'porPriori': {f'com{n}': [round(tabela[n, a, b], 2) for a, b in PRIORIS] for n in DADOS},
      'testesAA': {'noFim': round(fp_fim, 3), 'todoDia': round(fp_espiando, 3)},
      'ganhoPorSemana': [round(v, 2) for v in lift_semana],
      'ganhoFinal': round(lift_final, 2),
      'segmentos': {'peso': round(w, 2), 'erroBruto': round(erro_bruto, 2),
                    'erroEncolhido': round(erro_encolhido, 2), 'negativos': negativos},
    }`,
  },
  {
    projeto: amostragem,
    medidas: medidasAmostragem,
    contas: `{
      'amostra': {'media': round(media, 2), 'ep': round(ep, 2), 'ic': [round(v, 2) for v in ic], 'verdade': round(mu, 2)},
      'coberturaDaT': {'com5': round(cob[5], 3), 'com400': round(cob[400], 3)},
      'proporcaoRara': {'wald': round(cob_wald, 3), 'wilson': round(cob_wilson, 3)},
      'coberturaDoBootstrap': cob_boot,
      'desvio': {'simples': round(dp_simples, 2), 'estratificada': round(dp_estrat, 2),
                 'razaoDasVariancias': round(razao_var, 2)},
      'lojas': {'ingenua': cob_ingenua, 'certa': cob_lojas,
                'clientesQueValem': round(1000 / efeito_desenho)},
      'pesquisa': {'respostas': n_resp, 'media': round(media_resp, 2), 'verdade': round(verdade, 2),
                   'erro': round(erro_resp, 2), 'erroDos500': round(erro_aleat, 2)},
      'modelo': {'acertos': acertos, 'ic': [round(v, 3) for v in ic_acc], 'comNovos': round(acc_real, 3),
                 'testePara1Ponto': n_para_1pp},
    }`,
  },
  {
    projeto: correlacao,
    medidas: medidasCorrelacao,
    contas: `{
      'r': {'todos': round(r_todos, 3), 'contratados': round(r_contratados, 3), 'unidades': round(r_unidades, 3),
            'treinamento': round(r_trein, 3), 'semExperiencia': round(r_parcial, 3)},
      'desvioDaNota': {grupo: round(dp, 1) for grupo, dp in dp_nota.items()},
      'comVinteECinco': [round(r, 2) for r in faixa_95],
      'naCurva': dict(zip(['pearson', 'spearman', 'kendall'], [round(r, 3) for r in monotona])),
      'pontoExtremo': {'sem': round(sem_outlier, 2), 'com': round(com_outlier[0], 3)},
      'acaso': {'significativos': n_signif, 'maiorR': round(maior_r, 2)},
      'vif': dict(zip(['anos', 'treinamento', 'meses', 'soma'], [round(v) for v in list(vif.values())[1:]])),
    }`,
  },
  {
    projeto: bayes,
    medidas: medidasBayes,
    contas: `{
      'aceitacao': [[p, round(aceito, 3)] for p, aceito in curva_oc.items()],
      'taxaFixa': {'previsto': round(p_mais8_teo, 4), 'observado': round(p_mais8_obs, 4)},
      'taxaVariavel': {'razao': round(razao_var, 1), 'previsto': round(p_estouro_poisson, 3),
                       'observado': round(p_estouro_obs, 4)},
      'espera': {'mais10': round(p_10, 3), 'mais10DepoisDe10': round(p_20_dado_10, 3)},
      'priori': {'a': round(a, 2), 'b': round(b, 2)},
      'erroAMenos': round(1 - erro_encolhida / erro_bruta, 2),
      'campeaoBruto': dict(zip(['cliques', 'taxa', 'mes2'], [round(float(v), 3) for v in info[top_bruto]])),
      'campeaoEncolhido': dict(zip(['cliques', 'taxa', 'mes2'], [round(float(v), 3) for v in info[top_encolhido]])),
      'cobertura': {'credibilidade': round(cob_cred, 2), 'wald': round(cob_wald, 2)},
      'chanceDeB': round(p_b_melhor, 2),
      'ganhoDeB': round(ganho_esperado, 4),
      'cliques': anuncios['cliques'].tolist(),
      'conversoes': anuncios['conversoes'].tolist(),
    }`,
  },
  {
    projeto: testesAb,
    medidas: medidasAb,
    contas: `{
      'espiar': {'noFim': round(fp_fim, 3), 'em5': round((np.abs(Z[:, :5]) > 1.96).any(axis=1).mean(), 2),
                 'em10': round(fp_espiando, 3), 'comLimite': round(fp_por_limite[limite], 3)},
      'receita': {'bruta': [round(yb.mean() - ya.mean(), 2), round(largura_bruta, 2)],
                  'comCuped': [round(ajuste(yb, xb).mean() - ajuste(ya, xa).mean(), 2), round(largura_cuped, 2)]},
      'winsorizar': {'antes': round(poder_bruto, 2), 'depois': round(poder_wins, 2)},
      'unidade': {'sessao': round(fp_sessao, 3), 'usuario': round(fp_delta, 3)},
      'painel': {nome: [round(v, 2) for v in medias] for nome, medias in resultado.items()},
    }`,
  },
  {
    projeto: tabelas,
    medidas: medidasTabelas,
    contas: `{
      'planos': tab.to_numpy().tolist(),
      'falsosPositivos': {'quiQuadrado': fp_qui2, 'fisher': fp_fisher},
      'redesenho': pd.crosstab(rd['antes'], rd['depois']).to_numpy().tolist(),
    }`,
  },
  {
    projeto: causal,
    medidas: medidasCausal,
    contas: `{
      'ingenua': round(ingenua, 2),
      'difEngajamento': round(dif_engajamento, 2),
      'faixas': {f'com{k}': round(efeito, 2) for k, efeito in est.items()},
      'regressao': {'comEngajamento': round(reg_eng, 2), 'comVip': round(reg_vip, 2)},
      'propensao': {'extremos': round(frac_extremos, 3), 'maiorPeso': round(peso_max), 'ipw': round(ipw, 2),
                    'aparado': round(ipw_aparado, 2)},
      'lojas': {'contraAsOutras': round(trat_vs_ctrl, 1), 'antesEDepois': round(antes_depois, 1), 'did': round(did, 1)},
      'placebo': {'paralelas': round(placebo_ok, 1), 'diferentes': round(placebo_torto, 1),
                  'didDiferentes': round(did_torto, 1)},
    }`,
  },
  {
    projeto: sobrevivencia,
    medidas: medidasSobrevivencia,
    contas: `{
      'censurados': round(frac_censurados, 2),
      'medianaIngenua': round(mediana_ingenua, 1),
      's12': {'kaplanMeier': round(s12_km, 3), 'verdade': round(s12_real, 3), 'descartando': round(s12_descartando, 2),
              'classificacao': round(s12_classificacao, 2), 'exponencial': round(np.exp(-lam * 12), 3)},
      'mediana': round(mediana_km, 1),
      'basico': {'s12': round(s12_plano[0], 3), 'mediana': round(mediana_plano[0], 1)},
      'premium': {'s12': round(s12_plano[1], 3), 'mediana': round(mediana_plano[1], 1),
                  'emRiscoNaMediana': int((p_['tempo'] >= mediana_plano[1]).sum())},
      'logRank': {'cancelamentos': int(b['cancelou'].sum()), 'qui2': round(qui2_lr),
                  'esperados': round(sum(d * (b['tempo'] >= u).sum() / n
                                         for u, n, d in zip(tab['t'], tab['risco'], tab['eventos'])))},
      'riscoPorMes': [round(h, 3) for h in risco_mes],
      'exponencial': {'cancelamentos': int(df['cancelou'].sum()), 'meses': round(df['tempo'].sum()),
                      'risco': round(lam, 3)},
      's3': {'exponencial': round(s3_exp, 3), 'kaplanMeier': round(s3_km, 3)},
      'razaoDeRisco': {'premium': round(hr[0], 2), 'idade': round(hr[1], 2)},
      'indiceC': {'cox': round(c_cox, 3), 'sorteio': round(c_sorteio, 3)},
    }`,
  },
  {
    projeto: rag,
    medidas: medidasRag,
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
      'copiados': origem,
      'pegosPelaCitacao': pegos_pela_citacao,
    }`,
  },
  {
    projeto: ragAvancado,
    medidas: medidasRagAvancado,
    contas: `{
      'produto': docs[0],
      'consultas': {'sinonimos': consultas[0]['q'], 'codigo': consultas[1]['q']},
      'reescrita': reescrever(consultas[0]['q']),
      'recall': {nome: [round(res[tipo][0], 3) for tipo in ('codigo', 'semantica')]
                 for nome, res in [('bm25', res_bm25), ('denso', res_denso), ('hibrida', res_hibrida),
                                   ('rerank', res_rerank), ('reescrita', res_hibrida_reescrita)]},
      'bm25ComReescrita': res_bm25_reescrita['semantica'][0],
      'mrrComPeso3': round(mrr_geral['RRF 1:3'], 3),
      'fusaoPorNota': [round(f(list(mrr_geral.values())[2:]), 3) for f in (min, max)],
      'recallPorN': {n: round(por_n[n][0], 3) for n in (10, 40)},
      'pipelines': {nome: [round(valor, 3), ms] for nome, (valor, ms)
                    in zip(['bm25', 'hibrida', 'rerank', 'reescrita'], pipelines.values())},
    }`,
  },
  {
    projeto: limpeza,
    medidas: medidasLimpeza,
    contas: `{
      'republicados': {'exatos': int(n_exatas), 'pelaChave': int(n_dup), 'noTeste': round(frac_copia, 3)},
      'errosDeVirgula': {'achados': int((suspeito & erro).sum()), 'menorRazao': round(razao[erro].min(), 1),
                         'maiorRazaoCerta': round(razao[~erro].max(), 1), 'pegosPeloZ': round(rec_z, 2)},
      'condominio': {'faltaNasCasas': round(vazio[casa].mean(), 2), 'faltaNosOutros': round(vazio[~casa].mean(), 2),
                     'aluguelSem': round(aluguel_falta), 'aluguelCom': round(aluguel_info)},
      'area': {'ausentes': round(p, 3), 'variancia': round(razao_var, 3),
               'erroGlobal': round(rmse_global, 1), 'erroGrupo': round(rmse_grupo, 1)},
      'erro': {'sujo': round(mae_sujo), 'limpo': round(mae_limpo), 'indicador': round(mae_ind)},
    }`,
  },
  {
    projeto: fundamentos,
    medidas: medidasFundamentos,
    contas: `{
      'defeitos': round(prev, 4),
      'logLoss': {'media': round(ll_media, 4), 'boosting': round(ll_hgb, 4), 'logistica': round(ll_log, 4),
                  'bayes': round(ll_bayes, 4)},
      'auc': {'logistica': round(auc_log, 3), 'bayes': round(auc_bayes, 3)},
      'caminho': round(1 - falta_log, 2),
      'laudosTrocados': [[taxa, round(certo, 3), round(ruim, 3)] for taxa, (certo, ruim) in ruido.items()],
      'testes': [{'pecas': n, 'defeitos': int(yt[amostras[n]].sum()), 'de': round(ic[n][0], 3),
                  'ate': round(ic[n][1], 3), 'largura': round(larguras[n], 3)} for n in ic],
      'forno': {'auc': round(auc_forno, 3), 'teto': round(auc_forno_bayes, 3),
                'previstos': round(taxa_prev_forno, 3), 'reais': float(f'{taxa_real_forno:.1%}'[:-1]) / 100},
      'argila': {'auc': round(auc_argila, 3), 'teto': round(auc_argila_bayes, 3),
                 'previstos': round(taxa_prev_argila, 3), 'reais': float(f'{taxa_real_argila:.1%}'[:-1]) / 100},
      'adversarial': {'mesma': round(adv_mesma, 2), 'forno': round(adv_forno, 2), 'argila': round(adv_argila, 2)},
    }`,
  },
  {
    projeto: avaliacaoRag,
    medidas: medidasAvaliacaoRag,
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
  },
  {
    projeto: kMeans,
    medidas: medidasKMeans,
    contas: `{
      'estabilidade': [round(v, 3) for v in tabela['estabilidade']],
      'silhueta': [round(v, 3) for v in tabela['silhueta']],
      'semLog': {'gigantes': tamanhos_cru[0], 'ari': round(ari_cru, 2)},
      'concordancia': float(f'{concordancia:.1%}'[:-1]),
      'churn': {'dormentes': round(100 * churn['dormentes']), 'contasChave': round(100 * churn['contas-chave'])},
      'parcelaDoRisco': round(100 * risco['contas-chave'] / risco.sum()),
    }`,
  },
  {
    projeto: logistica,
    medidas: medidasLogistica,
    contas: `{
      'exames': len(y_teste),
      **{nome: {'limiar': round(limiar, 3), 'escapam': int(((prob_cv < limiar) & (y_teste == 1)).sum()),
                'aToa': int(((prob_cv >= limiar) & (y_teste == 0)).sum()), 'custo': round(custo, 2)}
         for nome, limiar, custo in [('limiarMeio', 0.5, custo_05), ('limiarOtimo', p_estrela, custo_otimo)]},
    }`,
  },
  {
    projeto: motores,
    medidas: medidasMotores,
    contas: `{
      # O número exato de iterações muda um pouco de um computador para outro.
      'iteracoes': {'semEscala': 183 if 120 < it_cru < 280 else int(it_cru),
                    'comEscala': 7 if 4 < it_esc < 11 else int(it_esc)},
      'condicao': {'semEscala': round(np.linalg.cond(np.c_[np.ones(len(X)), X])),
                   'comEscala': round(np.linalg.cond(np.c_[np.ones(len(X)), StandardScaler().fit_transform(X)]), 1)},
      'logistica': {'semEscala': round(auc_cru, 4), 'comEscala': round(auc_esc, 4)},
      'knn': {'semEscala': round(auc_knn_cru, 3), 'minMax': round(auc_knn_minmax, 3),
              'padronizado': round(auc_knn_std, 3), 'robusto': round(auc_knn_rob, 3)},
      'espremidas': round(frac_espremida, 2),
      'unidade': {'encolhe': round(1 - razao, 3), 'muda': round(dif_cru, 3)},
      'assimetria': {'antes': round(assim['vibracao_mm_s'], 1), 'depois': round(assim_log['vibracao_mm_s'], 1)},
      'lambdas': dict(zip(['potencia', 'horas', 'vibracao', 'temperatura'],
                          [round(v, 2) for v in PowerTransformer().fit(X).lambdas_])),
      'transformada': {'log': round(auc_log, 3), 'yeoJohnson': round(auc_yj, 3)},
      'boosting': {'semLog': round(auc_hgb_cru, 4), 'comLog': round(auc_hgb_log, 4)},
      'codificada': {'alfabetica': round(auc_alfa, 3), 'oneHot': round(auc_onehot, 3), 'ordinal': round(auc_ordem, 3)},
      'marcas': {'colunas': [n - 6 for n in (n_cols_tudo, n_cols_raras)],
                 'auc': [round(auc_tudo, 3), round(auc_raras, 3)], 'loteNovo': round(auc_novo, 3)},
      'escada': [round(v, 3) for v in escada.values()],
    }`,
  },
  {
    projeto: overfitting,
    medidas: medidasOverfitting,
    contas: `{
      'teto': round(teto, 1),
      'piso': round(piso, 1),
      'melhorArvore': round(curva['validacao'].min(), 1),
      'arvoreLivre': round(remedios['livre'][1], 1),
      'tresColunas': round(remedios['colunas'][1], 1),
      'boosting': {'arvores': melhor_n, 'erro': round(mse_etapas.min(), 1), 'com400': round(mse_etapas[-1], 1)},
    }`,
  },
  {
    projeto: avaliacao,
    medidas: medidasAvaliacao,
    contas: `{
      'precisao': {'laboratorio': round(precisao, 2), 'prevista': round(prec_prevista, 2),
                   'producao': round(prec_producao, 2)},
      'amostra': {'defeitos': int(ya.sum()), 'recall': round(prev_a[ya == 1].mean(), 2),
                  'bootstrap': [round(v, 2) for v in ic_recall], 'wilson': [round(v, 2) for v in wilson]},
      'diferencaDeAuc': {'valor': round(dif_auc, 2), 'ic': [round(v, 2) for v in ic_dif], 'vitorias': frac_maior},
      'correcao': {'media': [round(p_prod.mean(), 3), round(p_corr.mean(), 3)], 'taxaReal': round(yp.mean(), 3),
                   'logLoss': [round(ll_antes, 3), round(ll_depois, 3)]},
      'custo': {'limiarF1': round(limiar_f1, 2), 'noF1': round(custo_f1), 'noLimiar': round(custo_teorico)},
      'sala': {'alertasPorDia': round((p_corr >= limiar_custo).sum() / 10, -1), 'recall': round(recall_cap, 2),
               'precisao': round(prec_cap, 2)},
      'calibracao': {nome: [[round(float(p[f].mean()), 3), round(float(yp[f].mean()), 3)]
                            for f in [(p >= a / 10) & (p < (a + 1) / 10) for a in range(10)]]
                     for nome, p in [('antes', p_prod), ('depois', p_corr)]},
    }`,
  },
  {
    projeto: svm,
    medidas: medidasSvm,
    contas: `{
      'acerto': {'linear': round(acc_linear, 3), 'rbf': round(acc_rbf, 3)},
      'vetoresDeSuporte': int(n_sv_total),
      'custo': {'padrao': round(custo_padrao, 3), 'limiar': round(custo_limiar, 3),
                'balanceado': round(custo_balanceado, 3)},
    }`,
  },
  {
    projeto: redes,
    medidas: medidasRedes,
    contas: `{
      'parametros': int(n_parametros),
      'logistica': round(acc_log, 3),
      'rede': round(acc_rede, 3),
      'porNeuronios': {str(h): round(acc, 3) for h, acc in por_neuronios.items()},
      'custo': {'meio': round(custo_05, 3), 'estrela': round(custo_estrela, 3)},
    }`,
  },
  {
    projeto: dbscan,
    medidas: { ...medidasDbscan, chapa },
    contas: `{
      'pontos': len(dados),
      'fundo': int((origem == 'aleatorio').sum()),
      'mancha': [round(mancha_inteira(rot), 2) for rot in por_eps.values()],
      'epsMaxSepara': eps_max_separa,
      'epsMinMancha': eps_min_mancha,
      'ariMelhor': round(ari_melhor, 3),
      'acaso': [[n, eps, ms, np.mean(nucleos), int(np.count_nonzero(nucleos))]
                for n, eps, ms in [(500, 40, 4), (500, 40, 6), (500, 70, 6), (500, 70, 10),
                                   (1000, 40, 6), (1000, 70, 10), (1000, 70, 16)]
                for nucleos in [[len(DBSCAN(eps=eps, min_samples=ms).fit(
                    gerar_chapa(100 + s, n, False)[['x_mm', 'y_mm']]).core_sample_indices_) for s in range(40)]]],
      'falsos': {'semFiltro': round(falsos_hdb, 1), 'comFiltro': round(falsos_filtrados, 1)},
      'chapa': [{'hdbscan': int(g), 'dbscan': int(d),
                 'pontos': ''.join(np.base_repr(int(v), 36).lower().zfill(2)
                                   for v in (X[(rot_h == g) & (por_eps[60] == d)] // [2, 3]).ravel())}
                for g, d in sorted(set(zip(rot_h, por_eps[60])))],
    }`,
  },
  {
    projeto: pca,
    medidas: { ...medidasPca, leituras },
    contas: `{
      'paresFortes': pares_fortes,
      'autovalores': autovalores[1:3].round(2).tolist(),
      'angulos': np.median(angulos, axis=0).round().tolist(),
      'limT2': round(lim_T2, 2),
      'limSpe': round(lim_spe, 3),
      'alarmes': {nome: linha.round(3).tolist() for nome, linha in tabela.iterrows()},
      'leituras': {nome: ''.join(np.base_repr(int(v), 36).lower().zfill(2)
                                 for v in np.round((np.log10(np.c_[T2, spe]) + 2) * [200, 400]).ravel())
                   for nome, d in casos.items()
                   for T2, spe, _ in [monitorar(d[:300 if nome == 'normal' else 80])]},
    }`,
  },
  {
    projeto: validacao,
    medidas: medidasValidacao,
    // As bombas têm o mesmo número de linhas, e a ordem em que o GroupKFold as reparte muda com o processador. Estes
    // são os folds da página.
    contas: `(lambda arredondar, folds: {
      'porLinhas': {'logistica': arredondar(notas['kf_lr']), 'floresta': arredondar(notas['kf_rf'])},
      'porBombas': {nome: arredondar(cross_val_score(modelo, X, y, cv=folds, scoring='roc_auc').mean())
                    for nome, modelo in [('logistica', logistica), ('floresta', floresta)]},
      'reservadas': {'logistica': arredondar(nota_teste), 'floresta': arredondar(
          roc_auc_score(y_t, clone(floresta).fit(X, y).predict_proba(teste[COLUNAS])[:, 1]))},
      'cortes': [arredondar(nota) for nota in notas_tempo.values()],
      **{nome: [arredondar(ponta) for ponta in ic_auc(
          sortear, _y, cross_val_predict(logistica, X, y, cv=folds, method='predict_proba')[:, 1])]
         for nome, sortear in [('icLinhas', sortear_linhas), ('icBombas', sortear_bombas)]},
    })(lambda v: round(float(v), 3), __import__('sklearn.model_selection').model_selection.PredefinedSplit(
        np.repeat([4, *(np.arange(2, 29) % 5), 1, 0], 40)))`,
  },
])('$projeto.0.id', async ({ projeto, medidas, contas }) => {
  const { setup, solucao } = projeto.at(-1)!;
  const code = `${solucao}\nimport json\nprint(json.dumps(${contas}))`;
  const { stdout, erro } = await python.executar({ setup, code });
  expect(erro).toBeNull();
  expect(ler(stdout.trim().split('\n').at(-1)!)).toEqual(ler(JSON.stringify(medidas)));
});
