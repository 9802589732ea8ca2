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

  # Treinado de novo só com o treino, um modelo que não viu o teste tira a mesma nota. Quando o próprio
  # treino tem sorteio, as notas variam um pouco, e só uma bem mais alta denuncia o vazamento.
  def _sem_vazamento(m, nota):
      a, b = [nota(_clone(_final(m)).fit(X_treino, y_treino)) for _ in range(2)]
      return _perto(nota(m), a) if a == b else nota(m) - max(a, b) < 0.05
`;
