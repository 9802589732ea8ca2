/*
 * Gathers the default export of each topic module into module-level arrays that are built once,
 * when the module is first evaluated. An area's list may mix written records with announced ones,
 * and the `emBreve` flag tells them apart: the announcing helper sets it to true, and the type
 * guard accepts a record only when the flag is absent or falsy. The flattening function walks the
 * areas, drops the announced entries through that guard and then appends the challenges, which sit
 * in their own list and belong to no area. Position in the literals alone decides the order, since
 * nothing here sorts.
 */
import type { Area, Desafio, Topico, TopicoEmBreve } from '../src/tipos';
import atencaoTransformers from './deep-learning/atencao-transformers';
import backpropagation from './deep-learning/backpropagation';
import cnn from './deep-learning/cnn';
import doMlpAoDeep from './deep-learning/do-mlp-ao-deep';
import pytorchEssencial from './deep-learning/pytorch-essencial';
import regularizacao from './deep-learning/regularizacao';
import rnnSequencias from './deep-learning/rnn-sequencias';
import treinamento from './deep-learning/treinamento';
import projetoZero from './desafios/projeto-zero';
import ragZero from './desafios/rag-zero';
import titanic from './desafios/titanic';
import amostragemIntervalos from './estatistica/amostragem-intervalos';
import analiseSobrevivencia from './estatistica/analise-sobrevivencia';
import bayesianaPratica from './estatistica/bayesiana-pratica';
import correlacao from './estatistica/correlacao';
import distribuicaoNormal from './estatistica/distribuicao-normal';
import estatisticaDescritiva from './estatistica/estatistica-descritiva';
import inferenciaCausal from './estatistica/inferencia-causal';
import probabilidadeBayes from './estatistica/probabilidade-bayes';
import testesHipoteseAb from './estatistica/testes-hipotese-ab';
import testesTabelas from './estatistica/testes-tabelas';
import agentes from './ia-generativa/agentes';
import avaliacaoLlm from './ia-generativa/avaliacao-llm';
import avaliacaoRag from './ia-generativa/avaliacao-rag';
import bancosVetoriais from './ia-generativa/bancos-vetoriais';
import comoFuncionaLlm from './ia-generativa/como-funciona-llm';
import embeddings from './ia-generativa/embeddings';
import engenhariaPrompt from './ia-generativa/engenharia-prompt';
import escolhaModelos from './ia-generativa/escolha-modelos';
import fineTuning from './ia-generativa/fine-tuning';
import langchain from './ia-generativa/langchain';
import langgraph from './ia-generativa/langgraph';
import mcp from './ia-generativa/mcp';
import observabilidade from './ia-generativa/observabilidade';
import ragAvancado from './ia-generativa/rag-avancado';
import ragFundamentos from './ia-generativa/rag-fundamentos';
import saidaEstruturada from './ia-generativa/saida-estruturada';
import segurancaProducao from './ia-generativa/seguranca-producao';
import toolCalling from './ia-generativa/tool-calling';
import ajusteHiperparametros from './ml/ajuste-hiperparametros';
import arvoreDecisao from './ml/arvore-decisao';
import automl from './ml/automl';
import avaliacaoClassificacao from './ml/avaliacao-classificacao';
import clusteringHierarquico from './ml/clustering-hierarquico';
import dadosDesbalanceados from './ml/dados-desbalanceados';
import dbscan from './ml/dbscan';
import deteccaoAnomalias from './ml/deteccao-anomalias';
import ensembles from './ml/ensembles';
import explicabilidade from './ml/explicabilidade';
import featureEngineering from './ml/feature-engineering';
import fundamentos from './ml/fundamentos';
import kMeans from './ml/k-means';
import knn from './ml/knn';
import limpezaDados from './ml/limpeza-dados';
import metricasClustering from './ml/metricas-clustering';
import metricasRegressao from './ml/metricas-regressao';
import overfitting from './ml/overfitting';
import pca from './ml/pca';
import promptsFeatures from './ml/prompts-features';
import randomForest from './ml/random-forest';
import redesNeurais from './ml/redes-neurais';
import regrasAssociacao from './ml/regras-associacao';
import regressaoLinear from './ml/regressao-linear';
import regressaoLogistica from './ml/regressao-logistica';
import seriesTemporais from './ml/series-temporais';
import sistemasRecomendacao from './ml/sistemas-recomendacao';
import svm from './ml/svm';
import transformacaoNormalizacao from './ml/transformacao-normalizacao';
import validacaoCruzada from './ml/validacao-cruzada';
import culturaDora from './mlops/cultura-dora';
import dividaTecnica from './mlops/divida-tecnica';
import estrategiasDeploy from './mlops/estrategias-deploy';
import modeloEmServico from './mlops/modelo-em-servico';
import monitoramentoDrift from './mlops/monitoramento-drift';
import pipelinesCiCd from './mlops/pipelines-ci-cd';
import reprodutibilidade from './mlops/reprodutibilidade';
import skewFeatureStore from './mlops/skew-feature-store';
import testesMl from './mlops/testes-ml';

/**
 * O catálogo: todas as áreas, tópicos e desafios, na ordem em que o curso os ensina. Acrescentar um tópico é
 * importar o registro dele aqui e pô-lo na lista da área.
 */

const area = (id: string, icone: string, titulo: string, topicos: Area['topicos'] = []): Area => ({
  id,
  icone,
  titulo,
  topicos,
});

/** Anuncia um tópico que ainda vai ser escrito: ele fica apagado no menu, e as outras telas o ignoram. */
export const emBreve = (id: string, titulo: string, grupo: string): TopicoEmBreve => ({
  id,
  titulo,
  grupo,
  emBreve: true,
});

/**
 * The order here is independent of the imports above, which are grouped by folder and
 * alphabetical: moving an import changes nothing, while moving an entry changes the sequence that
 * consumers receive. An import alone doesn't put a topic in the catalogue; it must also appear in
 * one of these lists. An area called without a fourth argument gets its own empty array, because a
 * default parameter is evaluated on every call, so areas such as `visao` and `nlp` exist with a
 * title and icon yet add nothing when the topics are flattened. The same record placed in two
 * areas would come out twice.
 */
export const areas: Area[] = [
  area('estatistica', '📊', 'Estatística', [
    estatisticaDescritiva,
    distribuicaoNormal,
    correlacao,
    probabilidadeBayes,
    amostragemIntervalos,
    testesHipoteseAb,
    testesTabelas,
    bayesianaPratica,
    inferenciaCausal,
    analiseSobrevivencia,
  ]),
  area('ml', '🤖', 'Machine Learning', [
    fundamentos,
    limpezaDados,
    transformacaoNormalizacao,
    featureEngineering,
    regressaoLinear,
    regressaoLogistica,
    knn,
    arvoreDecisao,
    randomForest,
    svm,
    redesNeurais,
    ensembles,
    kMeans,
    dbscan,
    clusteringHierarquico,
    pca,
    deteccaoAnomalias,
    regrasAssociacao,
    sistemasRecomendacao,
    avaliacaoClassificacao,
    metricasRegressao,
    metricasClustering,
    validacaoCruzada,
    ajusteHiperparametros,
    automl,
    dadosDesbalanceados,
    overfitting,
    seriesTemporais,
    explicabilidade,
    promptsFeatures,
  ]),
  area('deep-learning', '🧠', 'Redes neurais e deep learning', [
    doMlpAoDeep,
    backpropagation,
    treinamento,
    regularizacao,
    pytorchEssencial,
    cnn,
    rnnSequencias,
    atencaoTransformers,
  ]),
  area('frameworks-dl', '🧰', 'Frameworks para Deep Learning'),
  area('visao', '👁️', 'Visão computacional'),
  area('rnn-transformadores', '🔁', 'Redes Neurais Recorrentes e Transformadores'),
  area('nlp', '💬', 'Linguagem natural (NLP)'),
  area('sentimentos-recomendacao', '💡', 'Análise de Sentimentos e Sistemas de Recomendação'),
  area('redes-generativas', '🎨', 'Redes Neurais Generativas'),
  area('ia-generativa', '✨', 'Engenharia de IA Generativa', [
    comoFuncionaLlm,
    embeddings,
    engenhariaPrompt,
    saidaEstruturada,
    ragFundamentos,
    bancosVetoriais,
    ragAvancado,
    avaliacaoRag,
    toolCalling,
    agentes,
    mcp,
    langchain,
    langgraph,
    avaliacaoLlm,
    escolhaModelos,
    fineTuning,
    observabilidade,
    segurancaProducao,
  ]),
  area('aprendizado-reforco', '🎮', 'Aprendizado por Reforço'),
  area('mlops', '🚀', 'MLOps e produção', [
    modeloEmServico,
    reprodutibilidade,
    pipelinesCiCd,
    testesMl,
    skewFeatureStore,
    estrategiasDeploy,
    monitoramentoDrift,
    dividaTecnica,
    culturaDora,
  ]),
];

export const desafios: Desafio[] = [projetoZero, ragZero, titanic];

/** O tópico já foi escrito? */
export const pronto = (topico: Topico | TopicoEmBreve): topico is Topico => !topico.emBreve;

/** Os tópicos escritos de todas as áreas, seguidos dos desafios. */
export function todosTopicosProntos(): Topico[] {
  // `flatMap` joins the area lists in catalogue order, and the type predicate on `pronto` lets
  // `filter` narrow the union to `Topico`, which the return type needs. For example, an area with
  // two written topics and one made by `emBreve`, followed by an empty area, gives two entries,
  // and the three challenges then bring the total to five. A new array is built on each call, so a
  // caller may sort or extend the result without disturbing `areas`; the records inside are still
  // the shared objects, so changing one of them changes it for everybody who holds the catalogue.
  return [...areas.flatMap((a) => a.topicos).filter(pronto), ...desafios];
}
