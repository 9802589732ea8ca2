/*
 * Supplies Python source, as strings, that the step checks build on: shared imports, helper
 * functions, and a block that restores the train/test split. Order matters, because DIVISAO calls
 * _dividir as soon as it runs, and that needs _orig and _impressoes from APOIO. The APOIO helpers
 * read X_treino, X_teste and their targets as globals at call time, so they can be defined before
 * a split exists and they see the one DIVISAO rebinds. _dividir keeps the student's split only if
 * it has 800 and 200 rows whose targets match the file; a missing name or unknown row raises
 * inside the try and leads to a fresh split.
 */
import { py } from '../../texto';

/**
 * Binds np and pd, which both the guided solutions and the check helpers use without importing
 * them: step 1 calls pd.read_csv, step 12 needs np.nan, and APOIO reads the CSV into _orig with pd
 * as soon as it runs. These imports therefore have to execute before either, and changing an alias
 * here means changing it in every one of those Python strings. Imports that a step is meant to
 * teach, such as train_test_split, stay in that step's own code instead.
 */
export const SETUP = py`
  import numpy as np
  import pandas as pd
`;

/** O que as checagens de todas as etapas usam. */
export const APOIO = py`
  from copy import deepcopy as _copia
  from sklearn import metrics as _m
  from sklearn.base import clone as _clone
  from sklearn.pipeline import Pipeline as _Pipe
  from sklearn.preprocessing import StandardScaler as _SS

  _orig = pd.read_csv('/dados/clientes.csv')

  def _perto(a, b):
      return abs(a - b) < 1e-9

  # Uma busca de hiperparâmetros vale pelo modelo que ela escolheu.
  def _final(m):
      return getattr(m, 'best_estimator_', m)

  # Tudo o que é do tipo pedido dentro de um Pipeline, de um ColumnTransformer ou de uma busca.
  def _achar(obj, tipo):
      filhos = []
      if isinstance(obj, _Pipe):
          filhos = [passo for _, passo in obj.steps]
      elif hasattr(obj, 'transformers_'):
          filhos = [parte for _, parte, _ in obj.transformers_]
      elif hasattr(obj, 'best_estimator_'):
          filhos = [obj.best_estimator_]
      achados = [obj] if isinstance(obj, tipo) else []
      return achados + [achado for filho in filhos for achado in _achar(filho, tipo)]

  # Quem padronizou antes de dividir aprendeu a média com 1000 linhas, não com as do treino.
  def _so_treino(m):
      return {int(np.max(escala.n_samples_seen_)) for escala in _achar(m, _SS)} == {len(X_treino)}

  # Um modelo e todos os que há dentro dele.
  def _pecas(obj):
      if isinstance(obj, (list, tuple, np.ndarray)) and getattr(obj, 'dtype', object) == object:
          return [peca for item in obj for peca in _pecas(item)]
      return [obj, *_pecas([*vars(obj).values()])] if hasattr(obj, 'get_params') and not isinstance(obj, type) else []

  # Muitas peças guardam com quantas linhas foram treinadas.
  def _linhas_vistas(peca):
      if hasattr(peca, 'tree_'):
          return peca.tree_.n_node_samples[0]
      if hasattr(peca, '_predictors'):
          return peca._predictors[0][0].nodes['count'][0]
      nomes = ('n_samples_seen_', 'n_samples_fit_', '_n_samples')
      return max(np.max(getattr(peca, nome, 0)) for nome in nomes)

  # Sem o índice, que o estudante pode ter refeito: numa tabela sem repetidas, a linha se reconhece pelos valores.
  def _impressoes(tabela):
      return [*pd.util.hash_pandas_object(pd.DataFrame(tabela), index=False)]

  def _em_comum():
      return set(_impressoes(X_treino)) & set(_impressoes(X_teste))

  # O número de linhas vistas costuma bastar. Um treino reamostrado pode ter por acaso tantas linhas quanto o
  # arquivo, mas aí a média das previsões muda. Se as linhas não provam nada, prova a comparação: só quem viu o
  # teste prevê quase o mesmo que um modelo treinado com tudo (ou só com o teste, se as linhas são tantas quanto
  # as dele). Pesos, linhas a menos e sorteios não chegam perto.
  def _sem_vazamento(m, prever):
      m = _final(m)
      linhas = max(map(_linhas_vistas, _pecas(m)))
      if linhas == len(X_treino):
          return True
      previsto = prever(m)
      na_media = abs(np.mean(previsto) - np.mean(y_teste)) < 0.2 * np.std(y_teste)
      if linhas == len(X_treino) + len(X_teste) and na_media:
          return False

      # Uma cópia, e não um clone: o clone recusa uma classe do estudante que mude os seus parâmetros no __init__.
      def _distancia(X, y):
          return 1 - np.corrcoef(previsto, prever(_copia(m).fit(X, y)))[0, 1]

      # Nas duas ordens, a da divisão e a do arquivo: um modelo com validação cruzada própria, como o LassoCV, escolhe
      # conforme a ordem das linhas.
      X_tudo = pd.concat([pd.DataFrame(X_treino), pd.DataFrame(X_teste)])
      y_tudo = pd.Series(np.r_[y_treino, y_teste].ravel(), X_tudo.index)
      ordem = np.argsort(X_tudo.index, kind='stable')
      suspeitas = [(X_tudo, y_tudo), (X_tudo.iloc[ordem], y_tudo.iloc[ordem])]
      if linhas == len(X_teste):
          suspeitas = [(X_teste, y_teste)]
      return not min(_distancia(*s) for s in suspeitas) < 0.1 * _distancia(X_treino, y_treino)
`;

/**
 * Para as etapas que usam a divisão da etapa 4. Depois de usá-la, o estudante pode ter dado outro valor a um destes
 * nomes: então ela é refeita.
 */
export const DIVISAO = py`
  def _dividir():
      from sklearn.model_selection import train_test_split
      unicas = _orig.drop_duplicates()
      X, y = unicas.drop(columns=['id_cliente', 'cancelou']), unicas['cancelou']
      alvos = dict(zip(_impressoes(X), y))

      def intacta(X_parte, y_parte, linhas):
          return len(X_parte) == linhas and [alvos[i] for i in _impressoes(X_parte[X.columns])] == [*y_parte]

      try:
          if intacta(X_treino, y_treino, 800) and intacta(X_teste, y_teste, 200):
              return X_treino, X_teste, y_treino, y_teste
      except Exception:
          pass
      return train_test_split(X, y, test_size=0.2, stratify=y, random_state=42)

  X_treino, X_teste, y_treino, y_teste = _dividir()
`;
