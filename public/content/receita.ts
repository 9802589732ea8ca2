/*
 * Builds the content of one study page as an ordered list of blocks, alternating HTML prose with
 * complete Python programs held as strings. The `html` and `py` tags process the template literals
 * when the module loads, and no Python runs here. `blocos` comes last because it reads the other
 * constants as it is built, and a `const` can't be read before its own line has run. A `Bloco` has
 * no kind field, so code that uses one tells the two shapes apart by whether `html` or `codigo` is
 * present. The prose quotes step numbers, settings and scores from the programs, so the two must
 * change together.
 */
import { html, py } from './texto';

/** Um pedaço da página: texto corrido ou um programa que o estudante roda e copia. */
export type Bloco = { html: string } | { titulo: string; codigo: string };

/**
 * Preprocessing sits inside each pipeline, so every cross-validation fold learns its medians and
 * categories from its own training part. The dense encoder output is needed because histogram
 * gradient boosting rejects sparse input. Step 6 names the logistic regression directly: another
 * winner needs both its estimator and its `modelo__` grid keys changed. Step 7 uses out-of-fold
 * probabilities, and its list must stay descending: with recall 0.74 at 0.3 and 0.82 at 0.25, it
 * stops at 0.25. If nothing reaches 0.8, `limiar` stays at 0.1 and step 8 still uses it. Avoid
 * backticks and `${` in the Python, since the template literal would interpret them.
 */
export const CODIGO_CLASSIFICACAO = py`
  import pandas as pd
  from sklearn.compose import ColumnTransformer, make_column_selector
  from sklearn.dummy import DummyClassifier
  from sklearn.ensemble import HistGradientBoostingClassifier, RandomForestClassifier
  from sklearn.impute import SimpleImputer
  from sklearn.inspection import permutation_importance
  from sklearn.linear_model import LogisticRegression
  from sklearn.metrics import classification_report, recall_score, roc_auc_score
  from sklearn.model_selection import (
      GridSearchCV, cross_val_predict, cross_val_score, train_test_split)
  from sklearn.pipeline import Pipeline
  from sklearn.preprocessing import OneHotEncoder, StandardScaler

  # 1. Dados: uma linha por cliente, sem repetidas. X são as features, y é o alvo.
  df = pd.read_csv('/dados/clientes.csv').drop_duplicates()
  X = df.drop(columns=['id_cliente', 'cancelou'])
  y = df['cancelou']

  # 2. Separar o teste. Ele só dá notas: nenhuma escolha olha para ele.
  X_treino, X_teste, y_treino, y_teste = train_test_split(
      X, y, test_size=0.2, stratify=y, random_state=42)

  # 3. Baseline: responder sempre a classe mais comum. É a nota a superar.
  baseline = DummyClassifier(strategy='most_frequent').fit(X_treino, y_treino)
  print('Baseline no teste:')
  print(classification_report(y_teste, baseline.predict(X_teste), zero_division=0))

  # 4. Pré-processamento: preenche os faltantes, padroniza números e codifica textos.
  numericas = Pipeline([
      ('imputar', SimpleImputer(strategy='median')),
      ('escalar', StandardScaler()),
  ])
  categoricas = Pipeline([
      ('imputar', SimpleImputer(strategy='most_frequent')),
      ('codificar', OneHotEncoder(handle_unknown='ignore', sparse_output=False)),
  ])
  preparo = ColumnTransformer([
      ('num', numericas, make_column_selector(dtype_include=['number', 'bool'])),
      ('cat', categoricas, make_column_selector(dtype_exclude=['number', 'bool'])),
  ])

  # 5. Comparar modelos com validação cruzada, só no treino.
  candidatos = {
      'Regressão logística': LogisticRegression(max_iter=1000),
      'Random forest': RandomForestClassifier(n_estimators=100, random_state=42),
      'Gradient boosting': HistGradientBoostingClassifier(max_iter=100, random_state=42),
  }
  print('AUC na validação cruzada:')
  for nome, modelo in candidatos.items():
      pipeline = Pipeline([('preparo', preparo), ('modelo', modelo)])
      auc = cross_val_score(pipeline, X_treino, y_treino, cv=5, scoring='roc_auc')
      print(f'  {nome}: {auc.mean():.3f} ± {auc.std():.3f}')

  # 6. Ajustar os hiperparâmetros do vencedor.
  busca = GridSearchCV(
      Pipeline([('preparo', preparo), ('modelo', LogisticRegression(max_iter=1000))]),
      {'modelo__C': [0.01, 0.1, 1, 10]}, cv=5, scoring='roc_auc')
  busca.fit(X_treino, y_treino)
  final = busca.best_estimator_
  print(f'Melhor ajuste: {busca.best_params_}, AUC {busca.best_score_:.3f}')

  # 7. Escolher o limiar: o maior que encontra 80% de quem cancela, ainda no treino.
  prob_treino = cross_val_predict(
      final, X_treino, y_treino, cv=5, method='predict_proba')[:, 1]
  for limiar in [0.5, 0.45, 0.4, 0.35, 0.3, 0.25, 0.2, 0.15, 0.1]:
      if recall_score(y_treino, prob_treino >= limiar) >= 0.8:
          break
  else:
      print('Nenhum limiar da lista chega ao recall pedido: acrescente menores.')
  print('Limiar escolhido:', limiar)

  # 8. Avaliar o modelo no teste, uma vez só.
  prob_teste = final.predict_proba(X_teste)[:, 1]
  print(f'AUC no teste: {roc_auc_score(y_teste, prob_teste):.3f}')
  print(classification_report(y_teste, prob_teste >= limiar))

  # 9. Entender o modelo: quanto a AUC cai quando cada coluna é embaralhada.
  importancia = permutation_importance(
      final, X_teste, y_teste, scoring='roc_auc', n_repeats=5, random_state=42)
  print('Importância de cada coluna:')
  print(pd.Series(importancia.importances_mean, index=X.columns)
        .sort_values(ascending=False).round(3).to_string())

  # Para guardar o modelo e o limiar, e usar os dois mais tarde, como na etapa 8:
  # import joblib
  # joblib.dump((final, limiar), 'modelo.joblib')
  # final, limiar = joblib.load('modelo.joblib')
`;

/**
 * Keeps the step numbers of the classification program, which is why step 7 remains as a comment
 * with no code. `as_frame=True` matters because the column selectors need a DataFrame to read
 * dtypes from. The 20% split gives 89 test rows and 353 training rows, as scikit-learn rounds the
 * test part up. The minus sign in step 5 turns fold scores such as -45 back into an error of 45
 * for printing. The grid search takes no such sign: it picks the highest score, so -44 beats -46
 * and the smaller error wins. It then refits that setting on all the training rows, giving
 * `final`.
 */
export const CODIGO_REGRESSAO = py`
  from sklearn.compose import ColumnTransformer, make_column_selector
  from sklearn.datasets import load_diabetes
  from sklearn.dummy import DummyRegressor
  from sklearn.ensemble import HistGradientBoostingRegressor, RandomForestRegressor
  from sklearn.impute import SimpleImputer
  from sklearn.linear_model import Ridge
  from sklearn.metrics import mean_absolute_error, r2_score
  from sklearn.model_selection import GridSearchCV, cross_val_score, train_test_split
  from sklearn.pipeline import Pipeline
  from sklearn.preprocessing import OneHotEncoder, StandardScaler

  # 1. Dados: 442 pacientes. O alvo é a progressão da doença um ano depois.
  dados = load_diabetes(as_frame=True)
  X, y = dados.data, dados.target

  # 2. Separar o teste. Ele só dá notas: nenhuma escolha olha para ele.
  X_treino, X_teste, y_treino, y_teste = train_test_split(
      X, y, test_size=0.2, random_state=42)

  # 3. Baseline: responder sempre a média do treino. É o erro a superar.
  baseline = DummyRegressor(strategy='mean').fit(X_treino, y_treino)
  erro_baseline = mean_absolute_error(y_teste, baseline.predict(X_teste))
  print(f'MAE do baseline no teste: {erro_baseline:.1f}')

  # 4. Pré-processamento: o mesmo da classificação.
  numericas = Pipeline([
      ('imputar', SimpleImputer(strategy='median')),
      ('escalar', StandardScaler()),
  ])
  categoricas = Pipeline([
      ('imputar', SimpleImputer(strategy='most_frequent')),
      ('codificar', OneHotEncoder(handle_unknown='ignore', sparse_output=False)),
  ])
  preparo = ColumnTransformer([
      ('num', numericas, make_column_selector(dtype_include=['number', 'bool'])),
      ('cat', categoricas, make_column_selector(dtype_exclude=['number', 'bool'])),
  ])

  # 5. Comparar modelos com validação cruzada, só no treino.
  candidatos = {
      'Ridge': Ridge(),
      'Random forest': RandomForestRegressor(n_estimators=100, random_state=42),
      'Gradient boosting': HistGradientBoostingRegressor(max_iter=100, random_state=42),
  }
  print('MAE na validação cruzada:')
  for nome, modelo in candidatos.items():
      pipeline = Pipeline([('preparo', preparo), ('modelo', modelo)])
      # O scikit-learn sempre maximiza a nota; por isso o erro vem negativo.
      mae = -cross_val_score(
          pipeline, X_treino, y_treino, cv=5, scoring='neg_mean_absolute_error')
      print(f'  {nome}: {mae.mean():.1f} ± {mae.std():.1f}')

  # 6. Ajustar os hiperparâmetros do vencedor.
  busca = GridSearchCV(
      Pipeline([('preparo', preparo), ('modelo', Ridge())]),
      {'modelo__alpha': [0.1, 1, 10, 100]}, cv=5, scoring='neg_mean_absolute_error')
  busca.fit(X_treino, y_treino)
  final = busca.best_estimator_
  print('Melhor ajuste:', busca.best_params_)

  # 7. Limiar: uma regressão não tem. A previsão já é o número.

  # 8. Avaliar o modelo no teste, uma vez só.
  previsto = final.predict(X_teste)
  print(f'MAE no teste: {mean_absolute_error(y_teste, previsto):.1f}')
  print(f'R² no teste: {r2_score(y_teste, previsto):.3f}')
`;

/**
 * Ends with the heading and instructions for the classification recipe, so in `blocos` it has to
 * come directly before that program. The text depends on details of the code: the count of nine
 * steps, what steps 1, 5, 6 and 7 do, the 80% recall target and 0.1 as the lowest threshold. The
 * AUC figures 0,84, 0,79 and 0,78 are typed by hand with a decimal comma. Nothing recalculates
 * them, so changing the data, the seeds, the preprocessing or the candidates means running step 5
 * again and copying the new values. The model table names the same three estimators per problem
 * that the programs compare.
 */
const definirEEscolher = html`
  <p>
    Quase todo projeto de ML com dados em tabela segue o mesmo caminho. Ele está inteiro aqui: as decisões
    que vêm antes do código e duas receitas para rodar nesta página ou copiar para o seu projeto.
  </p>
  <p class="destaque">
    <strong>A regra que vale do começo ao fim:</strong> o conjunto de teste só serve para dar nota, ao
    baseline e ao modelo final. Toda escolha, do modelo ao limiar, é feita com o treino.
  </p>
  <p>
    Para praticar, faça o desafio <a href="#/desafios/projeto-zero">Projeto do zero</a>. É esta receita, uma
    etapa por vez, com checagens automáticas do seu código.
  </p>

  <h2>Antes do código: defina o problema</h2>
  <ol>
    <li>
      <strong>O que você quer prever?</strong> Diga numa frase, com prazo: "este cliente vai cancelar nos
      próximos três meses?".
    </li>
    <li>
      <strong>Que tipo de problema é?</strong> Prever uma categoria é classificação. Prever um número é
      regressão.
    </li>
    <li>
      <strong>Qual erro custa mais?</strong> Dar um desconto à toa custa pouco. Perder um cliente que ninguém
      procurou custa muito. A resposta ajuda a escolher a métrica.
    </li>
  </ol>
  <table>
    <tr><th>Situação</th><th>Métrica principal</th></tr>
    <tr><td>Classificação com classes equilibradas</td><td>Acurácia</td></tr>
    <tr><td>Classificação com uma classe bem menor</td><td>AUC, e recall na hora de escolher o limiar</td></tr>
    <tr><td>Regressão</td><td>MAE, o erro médio na unidade do alvo</td></tr>
  </table>
  <p>
    Se a classe for muito rara, como 1% de fraudes, prefira a PR-AUC: veja
    <a href="#/ml/dados-desbalanceados/teoria">Dados desbalanceados</a>.
  </p>

  <h2>Quais modelos testar</h2>
  <p>
    Teste três ou quatro, do mais simples ao mais forte. Quem decide é a
    <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a>, não a fama do modelo.
  </p>
  <table>
    <tr>
      <th>Problema</th>
      <th>Simples, fácil de explicar</th>
      <th>Mais flexível</th>
      <th>Em geral, o mais forte em tabelas</th>
    </tr>
    <tr>
      <td>Classificação</td>
      <td><code>LogisticRegression</code></td>
      <td><code>RandomForestClassifier</code></td>
      <td><code>HistGradientBoostingClassifier</code></td>
    </tr>
    <tr>
      <td>Regressão</td>
      <td><code>Ridge</code></td>
      <td><code>RandomForestRegressor</code></td>
      <td><code>HistGradientBoostingRegressor</code></td>
    </tr>
  </table>
  <ul>
    <li>
      <strong>k-NN e SVM</strong> podem ser o quarto candidato em tabelas pequenas. Os dois precisam dos
      números padronizados, e ficam lentos quando há muitas linhas.
    </li>
    <li>
      <strong>Não há coluna para prever?</strong> Então o problema é outro, como <a href="#/ml/k-means/teoria">agrupar clientes
      parecidos</a>, e
      esta receita não serve.
    </li>
    <li><strong>Deu empate?</strong> Fique com o mais simples: ele é mais fácil de explicar e de manter.</li>
  </ul>
  <p>
    O mais forte nem sempre ganha. Nos dados do exemplo, a regressão logística chega a uma AUC de 0,84 na
    validação cruzada. A random forest fica em 0,79 e o gradient boosting, em 0,78.
  </p>

  <h2>Receita de classificação</h2>
  <p>
    Um provedor de internet quer saber quais clientes vão cancelar. O código vai do arquivo ao modelo avaliado
    em nove etapas, numeradas nos comentários.
  </p>
  <p>
    Para usar com os seus dados, mude a etapa 1: o arquivo, o alvo (0 ou 1) e as colunas que ficam de fora. O
    pré-processamento reconhece sozinho o que é número e o que é texto. Se outro modelo vencer na etapa 5,
    leve-o para a etapa 6 com os hiperparâmetros dele. Na etapa 7, troque os 80% pelo recall de que você
    precisa. Se a classe for rara, talvez nem o limiar 0,1 chegue lá: acrescente menores à lista.
  </p>
`;

/**
 * Sits between the two programs and explains the second by its differences from the first, so it
 * relies on the reader having seen the classification recipe. Preprocessing isn't listed because
 * step 4 is the same in both. The sentence before the list says five things change, so adding or
 * removing an item means editing that number too. The median advice holds because the median
 * minimises absolute error while the mean is pulled by extremes: for targets 1, 2, 3, 4 and 100,
 * always answering the mean, 22, gives an MAE of 31.2, but always answering the median, 3, gives
 * 20.2.
 */
const mudancasNaRegressao = html`
  <h2>O que muda numa regressão</h2>
  <p>O caminho é o mesmo. Mudam cinco coisas:</p>
  <ul>
    <li><strong>Divisão:</strong> sem <code>stratify</code>, porque não há classes para equilibrar.</li>
    <li>
      <strong>Baseline:</strong> responde sempre a média do treino. Se o alvo tem cauda longa, use
      <code>strategy='median'</code>: o palpite de menor MAE é a mediana.
    </li>
    <li>
      <strong>Modelos:</strong> <code>Ridge</code>, <code>RandomForestRegressor</code> e
      <code>HistGradientBoostingRegressor</code>.
    </li>
    <li><strong>Nota:</strong> é um erro, o MAE. Quanto menor, melhor.</li>
    <li><strong>Limiar:</strong> não existe. A previsão já é o número.</li>
  </ul>
`;

/**
 * Closes the page after the regression program, yet its figures come from the classification
 * example, so a change there means updating 73%, 74% and 79% by hand. The baseline's accuracy is
 * simply the share of the most common class: with 73 of 100 customers staying, answering "stays"
 * every time is right 73 times and finds none of the 27 who cancel. The 79% found by the final
 * model doesn't contradict the 80% target in step 7, because the threshold is chosen on training
 * predictions and recall on the test rows can land slightly to either side. The heading states the
 * number of items, so keep it in step with the list.
 */
const errosComuns = html`
  <h2>Os quatro erros mais comuns</h2>
  <ol>
    <li>
      <strong>Transformar os dados antes de dividir.</strong> Se a média usada para padronizar inclui o teste,
      o modelo já espiou a prova: é vazamento. O <code>Pipeline</code> evita isso, porque aprende cada número
      só com o treino.
    </li>
    <li>
      <strong>Escolher o modelo ou os ajustes olhando o teste.</strong> Entre muitas tentativas, alguma vai bem
      por sorte, e a nota final sai otimista. Compare com validação cruzada no treino.
    </li>
    <li>
      <strong>Confiar na acurácia com classes desbalanceadas.</strong> No exemplo, o baseline tem 73% de
      acurácia e recall 0: não encontra nenhum cliente que cancela. O modelo final tem quase a mesma acurácia,
      74%, e encontra 79% deles. Veja como escolher um bom baseline em
      <a href="#/ml/fundamentos/teoria">Fundamentos de ML</a>.
    </li>
    <li>
      <strong>Deixar o alvo disfarçado entre as features.</strong> Uma coluna como "motivo do cancelamento" só
      é preenchida depois que o cliente sai. Com ela, o modelo parece perfeito e não serve para nada. Desconfie
      de uma AUC perto de 0,99 e pergunte, coluna por coluna: eu já teria este valor no dia da previsão?
    </li>
  </ol>
`;

/** A página, de cima para baixo. */
export const blocos: Bloco[] = [
  { html: definirEEscolher },
  { titulo: 'Receita de classificação (cancelamento de clientes)', codigo: CODIGO_CLASSIFICACAO },
  { html: mudancasNaRegressao },
  { titulo: 'Receita de regressão (progressão do diabetes)', codigo: CODIGO_REGRESSAO },
  { html: errosComuns },
];
