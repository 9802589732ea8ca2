/*
 * Builds three Python warm-ups on conditional probability and exports them as one list, which
 * index.ts places ahead of the guided project. Each entry pairs a Portuguese statement with Python
 * source held in strings: data prepared in advance, a starter, a model solution and checks. The
 * strings share names across fields: the checks call functions and read variables that the setup
 * or the answer must have defined, so renaming one means changing the statement, template,
 * solution and checks together. Checks pass lambdas to _checar, which delays running the answer
 * until _checar calls them. All three tasks are the same idea, a count or probability divided by
 * that of its condition.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * The checks are tuned to specific slips. In pbl-02 the first positive gives 0.0099 / (0.0099 +
 * 0.0495) = 0.1667, and feeding that back gives 0.798387. Rounding the first result to 0.167
 * yields 0.798773, which passes the 1e-3 check but fails the 1e-6 one, so the two tolerances tell
 * a wrong prior from mere rounding. In pbl-03 the sample has 3 hits, 5 predicted ones and 4 real
 * ones, hence 3/5 and 3/4; its cases include an all-zero list on either side to reach both 0.0
 * branches. scikit-learn takes the real values first, the reverse of precisao_recall.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'pbl-01',
    titulo: 'Probabilidade condicional numa tabela',
    enunciado: html`
      <p>
        Escreva <strong><code>condicional(df, evento, dado)</code></strong>. As colunas de <code>df</code> só têm 0 e 1.
        Entre as linhas em que <code>dado</code> é 1, devolva a fração em que <code>evento</code> também é 1. Se nenhuma
        linha tem <code>dado</code> igual a 1, devolva <code>None</code>: não há o que contar.
      </p>
      <p>
        Depois, use a função na tabela <code>clientes</code>, que já existe, e compare P(comprou | cupom) com P(cupom |
        comprou). São as mesmas colunas e duas respostas bem diferentes.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      _r = np.random.default_rng(4)
      clientes = pd.DataFrame({'cupom': (_r.random(1000) < 0.4).astype(int)})
      clientes['comprou'] = (_r.random(1000) < np.where(clientes['cupom'] == 1, 0.3, 0.1)).astype(int)
      clientes['app'] = (_r.random(1000) < 0.5).astype(int)
    `,
    template: py`
      def condicional(df, evento, dado):
          pass

      print('P(comprou | cupom) =', condicional(clientes, 'comprou', 'cupom'))
    `,
    dica: 'Fique só com as linhas df[df[dado] == 1]. Numa coluna de 0 e 1, a média é a fração de uns.',
    solucao: py`
      def condicional(df, evento, dado):
          casos = df[df[dado] == 1]
          if len(casos) == 0:
              return None
          return float(casos[evento].mean())

      print('P(comprou | cupom) =', round(condicional(clientes, 'comprou', 'cupom'), 3))
      print('P(cupom | comprou) =', round(condicional(clientes, 'cupom', 'comprou'), 3))
    `,
    verificacao: py`
      import numpy as _np
      import pandas as _pd

      def _certa(df, evento, dado):
          return abs(condicional(df, evento, dado) - df.loc[df[dado] == 1, evento].mean()) < 1e-12

      _g = _np.random.default_rng(9)
      _outra = _pd.DataFrame({'a': (_g.random(500) < 0.3).astype(int), 'b': (_g.random(500) < 0.6).astype(int)})

      _checar('P(comprou | cupom) e P(cupom | comprou) certas',
              lambda: _certa(clientes, 'comprou', 'cupom') and _certa(clientes, 'cupom', 'comprou'))
      _checar('funciona em outra tabela e com outras colunas',
              lambda: _certa(_outra, 'a', 'b') and _certa(clientes, 'comprou', 'app'))
      _checar('sem casos da condição, devolve None',
              lambda: condicional(_pd.DataFrame({'a': [1, 0], 'b': [0, 0]}), 'a', 'b') is None)
    `,
  },
  {
    id: 'pbl-02',
    titulo: 'Bayes e o segundo exame',
    enunciado: html`
      <p>
        Escreva <strong><code>pos_teste(priori, sensibilidade, especificidade)</code></strong>, a probabilidade de a
        pessoa estar doente depois de um resultado positivo. <code>priori</code> é a probabilidade antes do exame. Um positivo
        vem de um doente (d) ou de um saudável (s):
      </p>
      <div class="formula">
        d = sensibilidade × priori<br />
        s = (1 − especificidade)<br />
        × (1 − priori)<br /><br />
        P(doente | positivo)<br />
        = d ÷ (d + s)
      </div>
      <p>
        Depois, crie <strong><code>dois_exames</code></strong>: a probabilidade depois de dois positivos seguidos, com
        prevalência 1%, sensibilidade 99% e especificidade 95%. O resultado do primeiro exame é a priori do segundo. Dá
        cerca de 0,798.
      </p>
    `,
    setup: '',
    template: py`
      def pos_teste(priori, sensibilidade, especificidade):
          pass

      print(pos_teste(0.01, 0.99, 0.95))
    `,
    dica: 'Chame a função duas vezes. Na segunda, a priori é o que a primeira devolveu.',
    solucao: py`
      def pos_teste(priori, sensibilidade, especificidade):
          doente_e_positivo = sensibilidade * priori
          saudavel_e_positivo = (1 - especificidade) * (1 - priori)
          return doente_e_positivo / (doente_e_positivo + saudavel_e_positivo)

      um = pos_teste(0.01, 0.99, 0.95)
      dois_exames = pos_teste(um, 0.99, 0.95)
      print(f'depois de 1 positivo: {um:.3f}; depois de 2: {dois_exames:.3f}')
    `,
    verificacao: py`
      def _ref(p, sens, esp):
          return sens * p / (sens * p + (1 - esp) * (1 - p))

      _exames = [(0.01, 0.99, 0.95), (0.2, 0.9, 0.9), (0.001, 0.95, 0.999), (0.5, 0.7, 0.6)]
      _checar('pos_teste bate com o Teorema de Bayes',
              lambda: all(abs(pos_teste(*exame) - _ref(*exame)) < 1e-12 for exame in _exames))
      _checar('dois_exames usa o primeiro resultado como priori',
              lambda: abs(dois_exames - _ref(_ref(0.01, 0.99, 0.95), 0.99, 0.95)) < 1e-3)
      _checar('dois_exames confere, sem nenhum arredondamento',
              lambda: abs(dois_exames - _ref(_ref(0.01, 0.99, 0.95), 0.99, 0.95)) < 1e-6)
    `,
  },
  {
    id: 'pbl-03',
    titulo: 'Precisão e recall sem o scikit-learn',
    enunciado: html`
      <p>
        Escreva <strong><code>precisao_recall(previsto, real)</code></strong>. As duas listas têm o mesmo tamanho e só 0 e
        1. Devolva a tupla com as duas condicionais, nesta ordem:
      </p>
      <ul>
        <li>precisão: P(real 1 | previsto 1);</li>
        <li>recall: P(previsto 1 | real 1).</li>
      </ul>
      <p>
        Se a condição nunca acontece, ponha 0.0 naquela posição, como o scikit-learn faz com <code>zero_division=0</code>.
        As listas <code>previsto</code> e <code>real</code> já existem: com elas, a resposta é <code>(0.6, 0.75)</code>.
      </p>
    `,
    setup: py`
      previsto = [1, 1, 0, 1, 0, 0, 1, 0, 0, 1]
      real = [1, 0, 0, 1, 1, 0, 1, 0, 0, 0]
    `,
    template: py`
      def precisao_recall(previsto, real):
          pass

      print(precisao_recall(previsto, real))
    `,
    dica: 'O numerador é o mesmo nas duas: quantas posições têm 1 nas duas listas. Só muda por quantos uns se divide.',
    solucao: py`
      def precisao_recall(previsto, real):
          acertos = sum(p == 1 and r == 1 for p, r in zip(previsto, real))
          precisao = acertos / sum(previsto) if sum(previsto) else 0.0
          recall = acertos / sum(real) if sum(real) else 0.0
          return precisao, recall

      print(precisao_recall(previsto, real))
    `,
    verificacao: py`
      import numpy as _np
      from sklearn.metrics import precision_score as _precisao, recall_score as _recall

      _g = _np.random.default_rng(31)
      _fraudes = (_g.random(300) < 0.1).astype(int).tolist()
      _alertas = [r if _g.random() < 0.8 else 1 - r for r in _fraudes]
      _casos = [(previsto, real), ([1, 0, 0, 0], [0, 0, 0, 1]), ([0, 0, 0], [1, 0, 1]), ([1, 0, 1], [0, 0, 0]),
                (_alertas, _fraudes)]

      def _certa(p, r):
          precisao, recall = precisao_recall(p, r)
          return (abs(precisao - _precisao(r, p, zero_division=0)) < 1e-12
                  and abs(recall - _recall(r, p, zero_division=0)) < 1e-12)

      _checar('precisão e recall batem com o scikit-learn', lambda: all(_certa(p, r) for p, r in _casos))
      _checar('a ordem da tupla é (precisão, recall)',
              lambda: tuple(precisao_recall([1, 1, 0], [1, 0, 0])) == (0.5, 1.0))
    `,
  },
]);
