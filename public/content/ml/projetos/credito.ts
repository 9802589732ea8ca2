/**
 * Os clientes de uma financeira, que os projetos da árvore de decisão e da random forest usam. O risco depende
 * sobretudo de dívida ÷ renda, que não é uma coluna, e nunca de `id_cliente`.
 */
import { html, py } from '../../texto';
import { REF as PERTO } from './montar';

// A ordem dos sorteios faz parte dos dados: outra ordem daria outros clientes.
export const SETUP_CREDITO = py`
  import numpy as np
  import pandas as pd

  def _gerar_credito():
      r = np.random.default_rng(7)
      n = 1500
      renda = np.exp(r.normal(8.2, 0.5, n)).round(-1)
      idade = r.integers(21, 71, n)
      divida = (r.uniform(0, 8, n) * renda).round(-1)
      atrasos = r.poisson(0.6, n)
      tempo_emprego = np.minimum(r.exponential(5, n), 35).round(1)
      z = (-5.0 + 1.2 * atrasos + 0.9 * (divida / renda) - 0.1 * tempo_emprego
           - 0.03 * (idade - 40) + 1.0 * (renda < 2500))
      return pd.DataFrame({
          'id_cliente': 100000 + r.permutation(n),
          'renda': renda,
          'idade': idade,
          'divida': divida,
          'atrasos': atrasos,
          'tempo_emprego': tempo_emprego,
          'inadimplente': (r.random(n) < 1 / (1 + np.exp(-z))).astype(int),
      })

  df = _gerar_credito()
`;

export const DESCRICAO_CREDITO = html`
  <p>
    O DataFrame <code>df</code> <strong>já existe</strong>, com 1.500 clientes de uma financeira:
    <code>id_cliente</code> (o número do cadastro), <code>renda</code> (R$ por mês), <code>idade</code>,
    <code>divida</code> (R$ em aberto), <code>atrasos</code> (parcelas pagas com atraso no último ano),
    <code>tempo_emprego</code> (anos) e o alvo, <code>inadimplente</code> (1 para quem não pagou).
  </p>
`;

/** Os dados e a separação refeitos à parte, para conferir o trabalho do estudante. */
export const REF_CREDITO = `\n${py`
  ${PERTO}
  from sklearn.model_selection import train_test_split as _tts

  _df = _gerar_credito()
  _X, _y = _df.drop(columns='inadimplente'), _df['inadimplente']
  _Xtr, _Xte, _ytr, _yte = _tts(_X, _y, test_size=0.25, stratify=_y, random_state=42)
`}`;
