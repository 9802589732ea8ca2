import { py } from '../../texto';

export const SETUP = py`
  import numpy as np
  import pandas as pd
`;

/** O que as checagens de todas as etapas usam. */
export const APOIO = py`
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

  # Treinado de novo só com o treino, um modelo que não viu o teste tira a mesma nota. Quando o próprio
  # treino tem sorteio, as notas variam: vale então a contagem de linhas ou, sem ela, uma nota bem mais alta.
  def _sem_vazamento(m, nota):
      pecas = _pecas(_final(m))
      linhas = max(map(_linhas_vistas, pecas))
      if linhas > len(X_treino):
          return False
      a, b = [nota(_clone(_final(m)).fit(X_treino, y_treino)) for _ in range(2)]
      # Uma árvore sem semente pode repetir a nota duas vezes e mudar na terceira.
      if a == b and not any(hasattr(p, 'tree_') and p.random_state is None for p in pecas):
          return _perto(nota(m), a)
      return linhas == len(X_treino) or nota(m) - max(a, b) < 0.05
`;
