import { py } from '../../texto';

/** As vendas diárias de uma padaria, a partir de uma segunda-feira: os dados dos exercícios e de um aquecimento. */
export const PADARIA = py`
  import numpy as np
  import pandas as pd

  def _padaria(seed, dias=140):
      r = np.random.default_rng(seed)
      t = np.arange(dias)
      semana = np.array([0, 4, 3, 5, 15, 30, 18])[t % 7]
      vendas = 80 + 0.15 * t + semana + r.normal(0, 6, dias)
      return pd.DataFrame({'data': pd.date_range('2026-01-05', periods=dias, freq='D'),
                           'vendas': vendas.round().astype(int)})
`;
