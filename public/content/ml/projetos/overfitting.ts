/*
 * Assembles an eight-stage guided exercise on underfitting and overfitting, in which the student
 * writes Python that predicts the hardness of a part. The TypeScript only holds text: Python for
 * setup, starter code, solution and checks, plus the HTML of each task, which montarProjeto turns
 * into the exported list. Since each stage starts with the solutions of the earlier ones, Python
 * names flow forward: the first stage defines X_tr, X_va and erros, and the last one reads teto,
 * piso, erros_reta, remedios and melhor_n from stages before it. A stage that moves or renames a
 * variable therefore breaks later ones. The numbers in medidas and outrosLotes are typed in, not
 * computed here, so a change to the data or models leaves them stale.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * The underscore aliases let the checks rebuild the data even if the student rebinds gerar_lote,
 * verdade or COLUNAS, because _gerar_lote looks up _verdade and _COLUNAS, not the public names.
 * One generator draws the columns first and the noise second, so swapping those draws, or changing
 * a seed or the rounding, shifts every expected number in the checks. Hardness is computed from
 * the rounded columns. The noise has standard deviation 3, hence variance 9, which is why the
 * first stage accepts a piso between 6 and 12. In repeticoes, 60 true values are each repeated
 * three times with fresh noise, so variation within a peca comes from the noise, apart from
 * rounding to two decimals.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  COLUNAS = _COLUNAS = ['temperatura', 'tempo', 'carbono', 'umidade', 'turno', 'lote']

  def verdade(X):
      """A dureza real, sem o erro do medidor. Só três colunas entram nela."""
      t, h, c = X['temperatura'], X['tempo'], X['carbono']
      return 30 + 25 * np.sin(3 * t) * h + 20 * (c - 0.4) ** 2 + 12 * (t > 0.6) * c

  _verdade = verdade

  def gerar_lote(n, semente):
      r = np.random.RandomState(semente)
      X = pd.DataFrame(r.uniform(size=(n, 6)), columns=_COLUNAS).round(4)
      return X, _verdade(X).to_numpy() + r.normal(0, 3, n)

  _gerar_lote = gerar_lote

  def _gerar_repeticoes():
      r = np.random.RandomState(99)
      X, _ = _gerar_lote(60, 98)
      peca = np.repeat(np.arange(60), 3)
      dureza = _verdade(X).to_numpy()[peca] + r.normal(0, 3, 180)
      return pd.DataFrame({'peca': peca, 'dureza': dureza.round(2)})

  repeticoes = _gerar_repeticoes()
`;

/**
 * Opens the checks of each stage. Rebuilding the data under the public names X_tr, y_tr, X_va and
 * y_va is deliberate: functions such as decompor and erro_com_n look these globals up when called,
 * and the checks call them again. The seeds and sizes must match the first stage, 300 rows with
 * seed 1 and 1000 with seed 2, or correct answers would be rejected. _erros returns training error
 * first and validation error second, the order erros uses, so whole pairs can be compared. It
 * refits the model it receives, so that object does not keep its earlier fit.
 */
const REF = py`
  ${PERTO}
  from sklearn.metrics import mean_squared_error as _mse
  # As funções do estudante leem estes dados, e ele pode ter reaproveitado os nomes.
  (X_tr, y_tr), (X_va, y_va) = _gerar_lote(300, 1), _gerar_lote(1000, 2)
  def _erros(modelo, colunas=_COLUNAS):
      modelo.fit(X_tr[colunas], y_tr)
      return _mse(y_tr, modelo.predict(X_tr[colunas])), _mse(y_va, modelo.predict(X_va[colunas]))
`;

/** O que o artigo cita deste projeto: erros quadráticos médios, na validação. */
export const medidas = {
  teto: 71.6,
  piso: 8,
  melhorArvore: 24.9,
  arvoreLivre: 28.6,
  tresColunas: 29.3,
  boosting: { arvores: 87, erro: 13.4, com400: 14.2 },
};

/** O erro médio na validação da árvore sem limite, treinada em `gerar_lote(300, s)`, com s de 1000 a 1059. */
export const outrosLotes = { seisColunas: 29.7, tresColunas: 26 };

/**
 * Position gives each stage its id, from pov-01 to pov-08, so inserting or reordering stages
 * shifts the ids after that point. Stages whose starter code is kept use continuar; those with a
 * function stub ending in pass spell out esqueleto and codigo, since the solution replaces the
 * stub instead of following it. Literals such as 13.4 hold only for the present seeds and model
 * settings. The last stage's _casos probe the limits with teto 100 and piso 10: validation 90 is
 * not above 90, so it is not 'sem sinal', while 13 equals 1.3 × 10 and gives 'no piso'; training
 * 15 is not above 15, so (15, 20) gives 'overfitting'.
 */
export default montarProjeto({
  prefixo: 'pov',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O teto e o piso do erro',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma metalúrgica quer prever a dureza de cada peça a partir do tratamento térmico.
          Há 300 peças para treinar e seis colunas: <code>temperatura</code>, <code>tempo</code>, <code>carbono</code>,
          <code>umidade</code>, <code>turno</code> e <code>lote</code>. Só três importam, mas a fábrica não sabe disso.
          Em oito etapas, você descobre o que cada modelo tem de errado e quanto ainda vale a pena melhorar.
        </p>
        <p>
          <strong>Esta etapa:</strong> um erro de 25 é bom ou ruim? Para responder, faltam duas referências. A tabela
          <code>repeticoes</code> traz 60 peças, cada uma medida três vezes (<code>peca</code>, <code>dureza</code>). O
          que muda entre as medidas da mesma peça é só o medidor. Crie:
        </p>
        <ul>
          <li>
            <strong><code>teto</code></strong>: o erro quadrático médio (MSE) na validação de quem prevê sempre a média de
            <code>y_tr</code>;
          </li>
          <li>
            <strong><code>piso</code></strong>: a variância de <code>dureza</code> dentro de cada peça, com
            <code>ddof=1</code>, e depois a média dessas variâncias;
          </li>
          <li>
            <strong><code>erros_reta</code></strong>: o par que <code>erros</code> devolve para uma
            <code>LinearRegression()</code>.
          </li>
        </ul>
        <p>A função <code>erros</code>, já pronta, treina o modelo e devolve o MSE no treino e o MSE na validação.</p>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LinearRegression
          from sklearn.metrics import mean_squared_error

          X_tr, y_tr = gerar_lote(300, 1)
          X_va, y_va = gerar_lote(1000, 2)

          def erros(modelo, colunas=COLUNAS):
              modelo.fit(X_tr[colunas], y_tr)
              return (mean_squared_error(y_tr, modelo.predict(X_tr[colunas])),
                      mean_squared_error(y_va, modelo.predict(X_va[colunas])))
        `,
        py`
          teto = ((y_va - y_tr.mean()) ** 2).mean()
          piso = repeticoes.groupby('peca')['dureza'].var(ddof=1).mean()
          erros_reta = erros(LinearRegression())
          print(f'teto {teto:.1f}, piso {piso:.1f}')
          print(f'reta: treino {erros_reta[0]:.1f}, validação {erros_reta[1]:.1f}')
        `,
      ),
      dica: "O teto é a média de (y_va − média de y_tr)². Para o piso, groupby('peca') separa as medidas de cada peça, e var(ddof=1) dá uma variância por grupo.",
      verificacao: py`
        ${REF}
        _checar('teto confere', lambda: _perto(teto, _mse(y_va, np.full(1000, y_tr.mean()))))
        _checar('piso é a média das variâncias por peça',
                lambda: _perto(piso, np.mean([g.var(ddof=1) for _, g in _gerar_repeticoes().groupby('peca')['dureza']])))
        _checar('piso fica perto do ruído do medidor', lambda: 6 < piso < 12)
        _checar('erros_reta tem treino e validação', lambda: len(erros_reta) == 2 and erros_reta[1] < teto)
        from sklearn.linear_model import LinearRegression as _Reta
        _checar('erros_reta confere', lambda: np.allclose(erros_reta, _erros(_Reta()), rtol=0.01))
      `,
    },
    {
      titulo: 'A curva de validação',
      enunciado: html`
        <p>
          Uma árvore mais funda faz mais perguntas sobre cada peça. Até onde isso ajuda? Para cada profundidade de 1 a 12,
          calcule <code>erros</code> de uma <code>DecisionTreeRegressor(max_depth=prof, random_state=0)</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>curva</code></strong>: um DataFrame com as profundidades 1 a 12 no índice e as colunas
            <code>treino</code> e <code>validacao</code>, nesta ordem;
          </li>
          <li>
            <strong><code>melhor_prof</code></strong>: a profundidade com o menor erro de validação.
          </li>
        </ul>
        <p>Compare as duas colunas. O erro de treino só cai; o de validação para de melhorar muito antes.</p>
      `,
      ...continuar(
        py`
          from sklearn.tree import DecisionTreeRegressor
        `,
        py`
          profs = range(1, 13)
          curva = pd.DataFrame([erros(DecisionTreeRegressor(max_depth=p, random_state=0)) for p in profs],
                               index=profs, columns=['treino', 'validacao'])
          melhor_prof = curva['validacao'].idxmin()
          print(curva.round(1))
          print('melhor profundidade:', melhor_prof)
        `,
      ),
      dica: 'Uma lista com os doze pares vira um DataFrame de uma vez: passe index e columns. Depois, idxmin() dá o índice do menor valor.',
      verificacao: py`
        ${REF}
        _checar('curva tem 12 linhas e 2 colunas',
                lambda: list(curva.index) == list(range(1, 13)) and list(curva.columns) == ['treino', 'validacao'])
        _checar('o erro de treino só cai', lambda: curva['treino'].is_monotonic_decreasing)
        _checar('melhor_prof tem o menor erro de validação',
                lambda: curva['validacao'][melhor_prof] == curva['validacao'].min())
        _checar('a árvore mais funda é pior que a melhor',
                lambda: curva['validacao'][12] > curva['validacao'][melhor_prof])
        _checar('curva confere',
                lambda: np.allclose([curva['treino'][3], curva['validacao'][3]], [25.7, 30.9], rtol=0.02))
      `,
    },
    {
      titulo: 'Viés e variância, medidos',
      enunciado: html`
        <p>
          Numa fábrica de verdade, ninguém conhece a dureza exata nem tem 40 lotes de treino sobrando. Aqui os dados são
          simulados, e dá para medir as duas partes do erro. Escreva <strong><code>decompor(prof, R=40)</code></strong>:
        </p>
        <ol>
          <li>
            os pontos de comparação são as 300 primeiras linhas de <code>X_va</code>, e f é o que a função
            <code>verdade</code>, que já existe, dá para elas;
          </li>
          <li>
            para i de 0 a R − 1, treine uma árvore com <code>max_depth=prof</code> e <code>random_state=0</code> em
            <code>gerar_lote(150, 100 + i)</code> e guarde as previsões dela nos 300 pontos;
          </li>
          <li>
            devolva o par (viés², variância). O viés² é a média, nos pontos, de (previsão média − f)². A variância é a
            média, nos pontos, da variância das R previsões (dividindo por R).
          </li>
        </ol>
        <p>
          O dicionário <strong><code>partes</code></strong>, já montado no template, guarda o par das profundidades 2, 5 e
          14. Imprima-o: um número cai, o outro sobe.
        </p>
      `,
      esqueleto: py`
        def decompor(prof, R=40):
            pass  # devolva (vies2, variancia)

        partes = {prof: decompor(prof) for prof in (2, 5, 14)}
      `,
      codigo: py`
        def decompor(prof, R=40):
            pontos = X_va[:300]
            f = verdade(pontos).to_numpy()
            P = []
            for i in range(R):
                X, y = gerar_lote(150, 100 + i)
                arvore = DecisionTreeRegressor(max_depth=prof, random_state=0).fit(X, y)
                P.append(arvore.predict(pontos))
            P = np.array(P)
            return ((P.mean(axis=0) - f) ** 2).mean(), P.var(axis=0).mean()

        partes = {prof: decompor(prof) for prof in (2, 5, 14)}
        for prof, (vies2, variancia) in partes.items():
            print(f'profundidade {prof}: viés² {vies2:.1f}, variância {variancia:.1f}')
      `,
      dica: 'Empilhe as previsões numa matriz P, com uma linha por treino. P.mean(axis=0) é a previsão média em cada ponto, e P.var(axis=0), a variância em cada ponto.',
      verificacao: py`
        ${REF}
        _checar('partes tem as 3 profundidades', lambda: list(partes) == [2, 5, 14])
        _checar('o viés² cai com a profundidade', lambda: partes[2][0] > partes[5][0] > partes[14][0])
        _checar('a variância sobe com a profundidade', lambda: partes[2][1] < partes[5][1] < partes[14][1])
        _checar('com R = 3, a variância também sobe com a profundidade', lambda: 0 < decompor(2, 3)[1] < decompor(14, 3)[1])
        _checar('partes confere',
                lambda: np.allclose([partes[2][0], partes[2][1], partes[14][0], partes[14][1]],
                                    [17.4, 12.7, 3.54, 22.3], rtol=0.04))
        _checar('a variância de decompor confere com R = 3, dividindo por R',
                lambda: np.isclose(decompor(2, 3)[1], 10.46, rtol=0.04))
      `,
    },
    {
      titulo: 'Capaz de decorar ruído?',
      enunciado: html`
        <p>
          O template embaralha as durezas do treino em <code>y_acaso</code>. Agora nenhuma coluna diz nada sobre o alvo:
          quem acertar, decorou. Crie:
        </p>
        <ul>
          <li>
            <strong><code>decorou</code></strong>: um dicionário com as chaves <code>'reta'</code> e
            <code>'arvore'</code>. Cada valor é o MSE, nas próprias linhas de treino, do modelo ajustado em
            <code>X_tr</code> e <code>y_acaso</code>: uma <code>LinearRegression()</code> e uma
            <code>DecisionTreeRegressor(random_state=0)</code>, sem limite;
          </li>
          <li><strong><code>variancia_y</code></strong>: a variância de <code>y_acaso</code>, dividindo por n.</li>
        </ul>
        <p>
          Um modelo que não aprendeu nada tem erro de treino igual a essa variância. Se o erro fica muito abaixo dela, o
          modelo tem capacidade para decorar.
        </p>
      `,
      ...continuar(
        py`
          y_acaso = np.random.RandomState(0).permutation(y_tr)
        `,
        py`
          decorou = {}
          for nome, modelo in [('reta', LinearRegression()), ('arvore', DecisionTreeRegressor(random_state=0))]:
              modelo.fit(X_tr, y_acaso)
              decorou[nome] = mean_squared_error(y_acaso, modelo.predict(X_tr))
          variancia_y = y_acaso.var()
          print(f"reta {decorou['reta']:.1f}, árvore {decorou['arvore']:.1f}, variância {variancia_y:.1f}")
        `,
      ),
      dica: 'Ajuste com modelo.fit(X_tr, y_acaso) e meça o erro nas mesmas linhas, com modelo.predict(X_tr). O var() do numpy já divide por n.',
      verificacao: py`
        ${REF}
        _checar('a reta quase não aprende ruído', lambda: decorou['reta'] > 0.9 * variancia_y)
        _checar('a árvore decora tudo', lambda: decorou['arvore'] < 1e-6)
        _checar('variancia_y confere', lambda: _perto(variancia_y, np.var(y_acaso)))
      `,
    },
    {
      titulo: 'Qual remédio funciona?',
      enunciado: html`
        <p>
          A árvore sem limite decora. O que fazer com ela? Preencha <strong><code>remedios</code></strong> com o par de
          <code>erros</code> de cada opção, nesta ordem:
        </p>
        <ul>
          <li><code>'livre'</code>: <code>DecisionTreeRegressor(random_state=0)</code>, sem remédio;</li>
          <li><code>'folha'</code>: a mesma árvore com <code>min_samples_leaf=10</code>;</li>
          <li>
            <code>'colunas'</code>: a árvore livre, só com <code>temperatura</code>, <code>tempo</code> e
            <code>carbono</code>;
          </li>
          <li><code>'floresta'</code>: <code>RandomForestRegressor(n_estimators=100, random_state=0)</code>.</li>
        </ul>
        <p>
          Crie também <strong><code>melhor_remedio</code></strong>, a chave com o menor erro de validação. Repare na
          floresta: a distância entre o treino e a validação dela é grande, e ela vence assim mesmo.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import RandomForestRegressor

          remedios = {}
        `,
        py`
          remedios['livre'] = erros(DecisionTreeRegressor(random_state=0))
          remedios['folha'] = erros(DecisionTreeRegressor(min_samples_leaf=10, random_state=0))
          remedios['colunas'] = erros(DecisionTreeRegressor(random_state=0), ['temperatura', 'tempo', 'carbono'])
          remedios['floresta'] = erros(RandomForestRegressor(n_estimators=100, random_state=0))
          melhor_remedio = min(remedios, key=lambda nome: remedios[nome][1])
          for nome, (treino, validacao) in remedios.items():
              print(f'{nome}: treino {treino:.1f}, validação {validacao:.1f}')
          print('melhor:', melhor_remedio)
        `,
      ),
      dica: 'A lista de colunas é o segundo argumento de erros. Para a melhor chave, min(remedios, key=...) com o segundo número de cada par.',
      verificacao: py`
        ${REF}
        from itertools import permutations as _permutar
        from sklearn.tree import DecisionTreeRegressor as _Arvore
        # Nos empates, a escolha da árvore depende da ordem das colunas, e o enunciado não pede nenhuma.
        _ordens = [list(o) for o in _permutar(['temperatura', 'tempo', 'carbono'])]
        _checar('remedios tem as 4 chaves', lambda: set(remedios) == {'livre', 'folha', 'colunas', 'floresta'})
        _checar('a folha mínima melhora a árvore', lambda: remedios['folha'][1] < remedios['livre'][1])
        _checar('a árvore de 3 colunas foi treinada só com elas',
                lambda: any(_perto(remedios['colunas'][1], _erros(_Arvore(random_state=0), o)[1]) for o in _ordens))
        _checar('a floresta vence', lambda: melhor_remedio == 'floresta')
        _checar('a floresta vence mesmo com distância grande',
                lambda: remedios['floresta'][1] - remedios['floresta'][0] > 8)
        _checar("remedios['folha'] confere",
                lambda: np.allclose(remedios['folha'], _erros(_Arvore(min_samples_leaf=10, random_state=0)), rtol=0.01))
        _checar("remedios['livre'] confere",
                lambda: np.allclose(remedios['livre'], _erros(_Arvore(random_state=0)), rtol=0.01))
        _checar("remedios['floresta'] confere", lambda: np.allclose(remedios['floresta'], [2.66, 15.4], rtol=0.03))
      `,
    },
    {
      titulo: 'Vale comprar mais peças?',
      enunciado: html`
        <p>
          Medir a dureza destrói a peça, então cada linha nova de treino custa dinheiro. Escreva
          <strong><code>erro_com_n(modelo, n)</code></strong>, que treina o modelo em <code>gerar_lote(n, 1)</code> e
          devolve o MSE dele na validação (<code>X_va</code>, <code>y_va</code>). Crie:
        </p>
        <ul>
          <li>
            <strong><code>curva_ap</code></strong>: um DataFrame com os <code>tamanhos</code> no índice e duas colunas,
            <code>arvore</code> (<code>DecisionTreeRegressor(max_depth=2, random_state=0)</code>) e <code>floresta</code>
            (<code>RandomForestRegressor(n_estimators=60, random_state=0)</code>);
          </li>
          <li>
            <strong><code>vale_arvore</code></strong> e <strong><code>vale_floresta</code></strong>: <code>True</code> se
            passar de 400 para 800 peças baixa o erro daquele modelo em mais de 5%, e <code>False</code> se não. Converta
            a comparação com <code>bool(...)</code>.
          </li>
        </ul>
        <p>As peças são as mesmas, e o gasto também. A resposta muda com o modelo.</p>
      `,
      esqueleto: py`
        def erro_com_n(modelo, n):
            pass  # treine com n peças e devolva o erro na validação

        tamanhos = [50, 100, 200, 400, 800]
      `,
      codigo: py`
        def erro_com_n(modelo, n):
            X, y = gerar_lote(n, 1)
            return mean_squared_error(y_va, modelo.fit(X, y).predict(X_va))

        tamanhos = [50, 100, 200, 400, 800]
        curva_ap = pd.DataFrame({
            'arvore': [erro_com_n(DecisionTreeRegressor(max_depth=2, random_state=0), n) for n in tamanhos],
            'floresta': [erro_com_n(RandomForestRegressor(n_estimators=60, random_state=0), n) for n in tamanhos],
        }, index=tamanhos)
        vale_arvore = bool(curva_ap['arvore'][800] < 0.95 * curva_ap['arvore'][400])
        vale_floresta = bool(curva_ap['floresta'][800] < 0.95 * curva_ap['floresta'][400])
        print(curva_ap.round(1))
        print('vale para a árvore:', vale_arvore)
        print('vale para a floresta:', vale_floresta)
      `,
      dica: 'Gere o lote dentro da função. Baixar mais de 5% é ter, com 800 peças, um erro menor que 0.95 vezes o de 400.',
      verificacao: py`
        ${REF}
        from sklearn.tree import DecisionTreeRegressor as _Arvore
        _checar('curva_ap tem os 5 tamanhos', lambda: list(curva_ap.index) == [50, 100, 200, 400, 800])
        _checar('a nota da árvore com 200 peças confere',
                lambda: _perto(curva_ap['arvore'][200], erro_com_n(_Arvore(max_depth=2, random_state=0), 200)))
        _checar('a árvore rasa já parou de melhorar', lambda: vale_arvore == False)
        _checar('a floresta ainda melhora', lambda: vale_floresta == True)
        _checar('curva_ap confere',
                lambda: np.allclose([curva_ap['floresta'][50], curva_ap['floresta'][800]], [23.6, 12.6], rtol=0.02))
      `,
    },
    {
      titulo: 'Quando parar o boosting',
      enunciado: html`
        <p>
          O boosting soma árvores pequenas, cada uma corrigindo o que sobrou de erro. O template treina 400 delas.
          <code>boosting.staged_predict(X_va)</code> dá as previsões depois da primeira árvore, depois da segunda, e assim
          por diante. Crie:
        </p>
        <ul>
          <li><strong><code>mse_etapas</code></strong>: um array com o MSE na validação depois de cada árvore;</li>
          <li><strong><code>melhor_n</code></strong>: o número de árvores com o menor erro;</li>
          <li>
            <strong><code>perda_por_nao_parar</code></strong>: o erro com as 400 árvores menos o menor erro.
          </li>
        </ul>
        <p>
          A subida depois do melhor ponto costuma ser pequena. Parar cedo poupa mais tempo de treino do que salva o modelo.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import GradientBoostingRegressor

          boosting = GradientBoostingRegressor(n_estimators=400, learning_rate=0.1, max_depth=3, random_state=0)
          boosting.fit(X_tr, y_tr)
        `,
        py`
          mse_etapas = np.array([mean_squared_error(y_va, p) for p in boosting.staged_predict(X_va)])
          melhor_n = int(mse_etapas.argmin()) + 1
          perda_por_nao_parar = mse_etapas[-1] - mse_etapas.min()
          print(f'melhor: {melhor_n} árvores, erro {mse_etapas.min():.1f}')
          print(f'com 400 árvores: erro {mse_etapas[-1]:.1f}')
        `,
      ),
      dica: 'Uma lista com o erro de cada p em staged_predict vira array com np.array. O argmin conta a partir de 0, e as árvores, a partir de 1.',
      verificacao: py`
        ${REF}
        _checar('mse_etapas tem 400 valores', lambda: len(mse_etapas) == 400)
        _checar('melhor_n aponta o menor erro', lambda: _perto(np.asarray(mse_etapas)[melhor_n - 1], min(mse_etapas)))
        _checar('perda_por_nao_parar confere',
                lambda: _perto(perda_por_nao_parar, np.asarray(mse_etapas)[-1] - min(mse_etapas)))
        _checar('a perda é pequena perto do erro', lambda: 0 <= perda_por_nao_parar < 0.2 * min(mse_etapas))
        _checar('mse_etapas confere', lambda: np.isclose(min(mse_etapas), 13.4, rtol=0.03))
      `,
    },
    {
      titulo: 'O diagnóstico e o relatório',
      enunciado: html`
        <p>
          Junte tudo numa regra. Escreva <strong><code>diagnosticar(treino, validacao, teto, piso)</code></strong>, que
          devolve o primeiro destes textos que se aplicar:
        </p>
        <ol>
          <li><code>'sem sinal'</code>, se <code>validacao</code> &gt; 0,9 × <code>teto</code>;</li>
          <li><code>'no piso'</code>, se <code>validacao</code> ≤ 1,3 × <code>piso</code>;</li>
          <li>
            <code>'underfitting'</code>, se <code>treino</code> &gt; 1,5 × <code>piso</code> e <code>validacao</code> &lt;
            1,5 × <code>treino</code>;
          </li>
          <li><code>'overfitting'</code>, nos outros casos.</li>
        </ol>
        <p>Depois, crie:</p>
        <ul>
          <li>
            <strong><code>laudos</code></strong>: o diagnóstico de <code>'reta'</code> (de <code>erros_reta</code>) e, em
            seguida, o de cada modelo de <code>remedios</code>;
          </li>
          <li>
            <strong><code>final</code></strong>: o boosting da etapa 7 com <code>melhor_n</code> árvores no lugar de 400,
            treinado em <code>X_tr</code> e <code>y_tr</code>;
          </li>
          <li>
            <strong><code>mse_teste</code></strong>: o MSE dele num lote novo, <code>gerar_lote(2000, 3)</code>;
          </li>
          <li><strong><code>folga</code></strong>: <code>mse_teste</code> − <code>piso</code>.</li>
        </ul>
        <p>
          A floresta, o melhor remédio, sai com <code>'overfitting'</code>. O laudo diz que tipo de erro sobra, e não qual
          modelo escolher: quem escolhe é a validação, e nela o boosting venceu. A folga é o que a fábrica ainda pode ganhar
          com mais peças ou colunas melhores. O resto do erro é do medidor, e nenhum modelo o tira.
        </p>
      `,
      esqueleto: py`
        def diagnosticar(treino, validacao, teto, piso):
            pass  # devolva o primeiro texto que se aplicar

        laudos = {}
      `,
      codigo: py`
        def diagnosticar(treino, validacao, teto, piso):
            if validacao > 0.9 * teto:
                return 'sem sinal'
            if validacao <= 1.3 * piso:
                return 'no piso'
            if treino > 1.5 * piso and validacao < 1.5 * treino:
                return 'underfitting'
            return 'overfitting'

        laudos = {'reta': diagnosticar(*erros_reta, teto, piso)}
        for nome, par in remedios.items():
            laudos[nome] = diagnosticar(*par, teto, piso)

        final = GradientBoostingRegressor(n_estimators=melhor_n, learning_rate=0.1, max_depth=3, random_state=0)
        final.fit(X_tr, y_tr)
        X_te, y_te = gerar_lote(2000, 3)
        mse_teste = mean_squared_error(y_te, final.predict(X_te))
        folga = mse_teste - piso
        print(laudos)
        print(f'teste {mse_teste:.1f}, piso {piso:.1f}, folga {folga:.1f}')
      `,
      dica: 'Cada par já tem o treino e a validação na ordem da função: diagnosticar(*par, teto, piso) os põe no lugar.',
      verificacao: py`
        ${REF}
        _casos = [(0, 95, 100, 10), (5, 12, 100, 10), (30, 35, 100, 10), (1, 40, 100, 10),
                  (30, 45, 100, 10), (15, 20, 100, 10), (20, 90, 100, 10), (5, 13, 100, 10)]
        _checar('as 4 regras funcionam',
                lambda: [diagnosticar(*c) for c in _casos]
                == ['sem sinal', 'no piso', 'underfitting', *['overfitting'] * 4, 'no piso'])
        _checar('a reta tem underfitting', lambda: laudos['reta'] == 'underfitting')
        _checar('a árvore livre tem overfitting', lambda: laudos['livre'] == 'overfitting')
        _checar('laudos tem os 5 modelos', lambda: len(laudos) == 5)
        _X, _y = gerar_lote(2000, 3)
        _checar('mse_teste confere com um boosting de melhor_n árvores',
                lambda: final.n_estimators == melhor_n and _perto(mse_teste, _mse(_y, final.predict(_X))))
        _checar('folga é o teste menos o piso', lambda: _perto(folga, mse_teste - piso))
        _checar('final foi treinado em X_tr e y_tr', lambda: np.allclose(final.init_.constant_, y_tr.mean()))
        _checar('mse_teste fica perto de 13,4', lambda: np.isclose(mse_teste, 13.4, rtol=0.03))
      `,
    },
  ],
});
