/*
 * Defines the guided steps of a churn project, from loading a CSV to scoring a new client, each
 * pairing its instructions with a Python solution and the checks for it. The solutions form one
 * growing script: df leads to X and y, then to the split, the preprocessor, the search, and
 * finally the threshold and the action. Imports travel the same way, so step 11 relies on
 * recall_score from step 5 and precision_score from step 8. Checks recompute the expected value
 * and compare it with the student's variable, mostly through _perto, whose 1e-9 tolerance rejects
 * rounded answers. From step 5 to step 11 they first insert DIVISAO, so a reassigned split does
 * not distort the comparison.
 */
import { codigo, html, py } from '../../texto';
import type { EtapaGuiada } from '../montar';
import { DIVISAO } from './apoio';

/**
 * Position is part of the data: index 0 becomes "Etapa 1" with an id ending in "-01", so inserting
 * or moving an entry shifts every later id. Step numbers are also written by hand in the Python
 * header comments and in texts that point to other steps, and these must move too. Only step 9 is
 * marked avulsa; steps 10 to 12 use nothing it defines, and the same must hold before marking
 * another. Column changes reach several steps: 5 numeric columns plus 10 text values give the 15
 * columns step 6 expects, and step 12 repeats its client in three places.
 */
export const guiadas: EtapaGuiada[] = [
  {
    titulo: 'carregar e olhar os dados',
    tarefa: 'carregar e olhar os dados',
    enunciado: html`
      <p>
        Antes de qualquer modelo, conheça os dados: quantas linhas há, o que cada coluna guarda, se os valores
        fazem sentido.
      </p>
      <ol>
        <li>
          Leia <code>/dados/clientes.csv</code> com <code>pd.read_csv</code> e guarde a tabela em
          <strong><code>df</code></strong>.
        </li>
        <li>
          Explore com <code>df.shape</code>, <code>df.head()</code>, <code>df.info()</code> e
          <code>df.describe()</code>. Este editor só mostra o que você imprime. Escreva
          <code>print(df.head().to_string())</code>: o <code>to_string</code> evita que o pandas esconda colunas.
        </li>
        <li>
          Crie <strong><code>taxa_cancelamento</code></strong>: a proporção de linhas de <code>df</code> com
          <code>cancelou</code> igual a 1. É um número entre 0 e 1, sem arredondar.
        </li>
      </ol>
      <p>
        <strong>Para pensar:</strong> só uma minoria cancela. Um modelo que responde "ninguém cancela" já acerta
        na maioria das vezes. Para que ele serviria? A etapa 5 volta a essa pergunta.
      </p>
    `,
    dica: 'A média de uma coluna de zeros e uns é a proporção de uns.',
    codigo: py`
      # Etapa 1: carregar e olhar os dados
      df = pd.read_csv('/dados/clientes.csv')
      print(df.shape)
      print(df.head().to_string())

      taxa_cancelamento = df['cancelou'].mean()
      print(f'taxa de cancelamento: {taxa_cancelamento:.1%}')
    `,
    verificacao: py`
      _checar('df é o DataFrame lido de /dados/clientes.csv',
              lambda: isinstance(df, pd.DataFrame) and df.shape == _orig.shape)
      _checar('taxa_cancelamento é a proporção de linhas com cancelou = 1',
              lambda: _perto(taxa_cancelamento, _orig['cancelou'].mean()))
    `,
  },
  {
    titulo: 'faltantes e linhas duplicadas',
    tarefa: 'faltantes e duplicadas',
    enunciado: html`
      <p>
        Dados reais vêm com buracos e repetições. Uma linha repetida pesa em dobro no treino. Pior: uma cópia
        pode cair no treino e a outra no teste, e aí o modelo responde na prova uma questão que já viu. A nota
        sai mais alta do que merece.
      </p>
      <ol>
        <li>
          Crie <strong><code>faltantes</code></strong>: quantos valores faltam (<code>NaN</code>) em cada
          coluna, numa <code>Series</code> ou num dicionário.
        </li>
        <li>
          Crie <strong><code>duplicadas</code></strong>: quantas linhas repetem uma linha anterior.
        </li>
        <li>Tire as linhas repetidas de <strong><code>df</code></strong>.</li>
      </ol>
      <p>
        Não preencha os valores faltantes agora. Isso fica para a etapa 6, dentro do pipeline, onde a mediana é
        calculada só com o treino.
      </p>
    `,
    dica: 'Conte com df.isna().sum() e df.duplicated().sum(). O drop_duplicates devolve uma tabela nova: guarde-a de volta em df.',
    codigo: py`
      # Etapa 2: qualidade dos dados
      faltantes = df.isna().sum()
      print(faltantes[faltantes > 0])

      duplicadas = df.duplicated().sum()
      print('linhas duplicadas:', duplicadas)

      df = df.drop_duplicates()
      print(df.shape)
    `,
    verificacao: py`
      _unicas = _orig.drop_duplicates()

      def _positivos(contagem):
          return {coluna: int(n) for coluna, n in dict(contagem).items() if n > 0}

      _checar('faltantes tem a contagem de NaN de cada coluna',
              lambda: _positivos(faltantes) in [_positivos(t.isna().sum()) for t in (_orig, _unicas)])
      _checar('duplicadas é o número de linhas repetidas',
              lambda: duplicadas == _orig.duplicated().sum())
      _checar('df ficou sem linhas duplicadas (e sem perder as outras)',
              lambda: not df.duplicated().any() and len(df) == len(_unicas))
    `,
  },
  {
    titulo: 'separar features (X) e alvo (y)',
    tarefa: 'X e y',
    enunciado: html`
      <p>O modelo aprende a prever o alvo a partir das features. Separe os dois:</p>
      <ul>
        <li><strong><code>X</code></strong>: a tabela só com as features;</li>
        <li><strong><code>y</code></strong>: a coluna <code>cancelou</code>, como <code>Series</code>.</li>
      </ul>
      <p>
        Duas colunas ficam fora de <code>X</code>. O <code>id_cliente</code> é só um código: com ele, o modelo
        poderia decorar clientes em vez de aprender padrões. E <code>cancelou</code> é a própria resposta. Com
        ela entre as features, o modelo parece perfeito e não serve para nada.
      </p>
    `,
    dica: 'df.drop(columns=[...]) devolve a tabela sem as colunas da lista. O alvo é df["cancelou"].',
    codigo: py`
      # Etapa 3: features (X) e alvo (y)
      X = df.drop(columns=['id_cliente', 'cancelou'])
      y = df['cancelou']
      print(X.shape, y.shape)
    `,
    verificacao: py`
      _cols = {'idade', 'meses_cliente', 'plano', 'mensalidade',
               'chamados_suporte', 'atrasos_pagamento', 'usa_app', 'regiao'}
      _unicas = _orig.drop_duplicates()

      # O estudante pode ter refeito o índice só de X ou só de y: então vale a ordem das linhas.
      def _na_mesma_ordem():
          alvos = dict(zip(_impressoes(_unicas[X.columns]), _unicas['cancelou']))
          return [alvos.get(linha) for linha in _impressoes(X)] == [*y]

      _checar('X tem as 8 features (sem id_cliente e sem cancelou)', lambda: set(X.columns) == _cols)
      _checar('y é a coluna cancelou, como Series',
              lambda: set(y.unique()) == {0, 1} and (y.name == 'cancelou' or y.sum() == _unicas['cancelou'].sum()))
      _checar('X e y têm as mesmas 1000 linhas (já sem as duplicadas)',
              lambda: len(X) == len(y) == 1000
              and (X.index.equals(getattr(y, 'index', None)) or _na_mesma_ordem()))
    `,
  },
  {
    titulo: 'separar treino e teste',
    tarefa: 'treino e teste',
    enunciado: html`
      <p>
        O modelo vai ser usado com clientes que nunca viu. Para saber como ele se sairá, guarde agora uma parte
        dos clientes: o teste.
      </p>
      <p>
        Crie <strong><code>X_treino, X_teste, y_treino, y_teste</code></strong> com
        <code>train_test_split</code> e estas opções:
      </p>
      <ul>
        <li><code>test_size=0.2</code>: 20% das linhas vão para o teste;</li>
        <li><code>stratify=y</code>: a taxa de cancelamento fica igual nas duas partes;</li>
        <li><code>random_state=42</code>: o sorteio sai sempre igual, e o resultado pode ser reproduzido.</li>
      </ul>
      <p>
        Daqui em diante, o teste fica de lado até a avaliação. Nem a padronização, nem a escolha do modelo, nem
        o limiar podem olhar para ele.
      </p>
    `,
    dica: 'train_test_split(X, y, ...) devolve quatro partes, nesta ordem: X_treino, X_teste, y_treino, y_teste.',
    codigo: py`
      # Etapa 4: treino e teste
      from sklearn.model_selection import train_test_split

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.2, stratify=y, random_state=42)
      print(len(X_treino), len(X_teste))
      print(f'cancelou no treino: {y_treino.mean():.3f} | no teste: {y_teste.mean():.3f}')
    `,
    verificacao: py`
      # Depois de dividir, o estudante pode ter dado outro valor a X ou a y: então valem os da etapa 3.
      if any(getattr(globals().get(nome), 'shape', ())[:1] != (1000,) for nome in 'Xy'):
          _unicas = _orig.drop_duplicates()
          X, y = _unicas.drop(columns=['id_cliente', 'cancelou']), _unicas['cancelou']

      from sklearn.model_selection import train_test_split as _tts

      def _teste_da_referencia():
          return _tts(X, y, test_size=0.2, stratify=y, random_state=42)[1]

      def _juntos(X_parte, y_parte):
          alvo = dict(zip(_impressoes(X), y))
          return [alvo[linha] for linha in _impressoes(X_parte)] == [*y_parte]

      _checar('20% das linhas no teste (200 de 1000)',
              lambda: len(X_teste) == len(y_teste) == 200 and len(X_treino) == len(y_treino) == 800)
      _checar('treino e teste não têm linhas em comum', lambda: not _em_comum())
      _checar('X e y foram separados juntos (mesmos índices)',
              lambda: _juntos(X_treino, y_treino) and _juntos(X_teste, y_teste))
      _checar('divisão estratificada: a taxa de cancelamento é igual no treino e no teste',
              lambda: abs(y_teste.sum() - 0.2 * (y_treino.sum() + y_teste.sum())) < 1)
      _checar('mesma divisão da referência (stratify=y, random_state=42)',
              lambda: {*_impressoes(X_teste)} == {*_impressoes(_teste_da_referencia())})
    `,
  },
  {
    titulo: 'o baseline',
    tarefa: 'baseline',
    enunciado: html`
      <p>
        Uma acurácia de 0,80 é boa? Só dá para dizer comparando com o mais simples que existe. Esse é o baseline:
        um <code>DummyClassifier</code> com <code>strategy='most_frequent'</code>, que chuta sempre a classe mais
        comum e não aprende nada com as features.
      </p>
      <p>Treine-o com <code>X_treino</code> e <code>y_treino</code>. Depois, no teste, calcule:</p>
      <ul>
        <li><strong><code>acc_baseline</code></strong>: a acurácia, a proporção de respostas certas;</li>
        <li>
          <strong><code>recall_baseline</code></strong>: o recall da classe 1, a proporção dos que cancelaram que
          o modelo encontrou.
        </li>
      </ul>
      <p>
        <strong>Para pensar:</strong> a acurácia parece boa. Mas quantos clientes que vão cancelar esse modelo
        encontra? É por isso que, neste projeto, recall e AUC contam mais que a acurácia.
      </p>
    `,
    dica: 'Importe DummyClassifier de sklearn.dummy e accuracy_score e recall_score de sklearn.metrics. Treine com fit no treino e preveja com predict(X_teste).',
    codigo: py`
      # Etapa 5: baseline
      from sklearn.dummy import DummyClassifier
      from sklearn.metrics import accuracy_score, recall_score

      baseline = DummyClassifier(strategy='most_frequent').fit(X_treino, y_treino)
      pred_baseline = baseline.predict(X_teste)
      acc_baseline = accuracy_score(y_teste, pred_baseline)
      recall_baseline = recall_score(y_teste, pred_baseline)
      print(f'baseline: acurácia {acc_baseline:.3f}, recall {recall_baseline:.3f}')
    `,
    verificacao: py`
      ${DIVISAO}
      _checar('acc_baseline é a acurácia de chutar sempre "não cancela" no teste',
              lambda: _perto(acc_baseline, (y_teste == 0).mean()))
      _checar('recall_baseline é 0: o baseline não encontra nenhum cliente que cancela',
              lambda: recall_baseline == 0)
    `,
  },
  {
    titulo: 'o pré-processamento',
    tarefa: 'pré-processamento',
    enunciado: html`
      <p>
        A maioria dos modelos do scikit-learn não aceita <code>NaN</code> nem texto. O pré-processamento resolve
        os dois, com um tratamento para cada tipo de coluna. Crie:
      </p>
      <ul>
        <li><strong><code>colunas_numericas</code></strong>: a lista com os nomes das colunas de números;</li>
        <li><strong><code>colunas_categoricas</code></strong>: a lista com os nomes das colunas de texto;</li>
        <li>
          <strong><code>preprocessador</code></strong>: um <code>ColumnTransformer</code> com um
          <code>Pipeline</code> de dois passos para cada lista.
        </li>
      </ul>
      <p>Nos números, os passos são:</p>
      <ol>
        <li><code>SimpleImputer(strategy='median')</code>: preenche os faltantes com a mediana;</li>
        <li><code>StandardScaler()</code>: deixa cada coluna com média 0 e desvio 1.</li>
      </ol>
      <p>No texto:</p>
      <ol>
        <li><code>SimpleImputer(strategy='most_frequent')</code>: preenche com o valor mais comum;</li>
        <li>
          <code>OneHotEncoder(handle_unknown='ignore')</code>: troca a coluna por uma de zeros e uns para cada valor.
        </li>
      </ol>
      <p>
        Para conferir, imprima <code>preprocessador.fit_transform(X_treino).shape</code>. São 800 linhas, só com
        números, e 15 colunas: as 5 numéricas e uma para cada um dos 10 valores de texto.
      </p>
      <p>
        <strong>Para pensar:</strong> por que <code>handle_unknown='ignore'</code>? Imagine o modelo em uso no dia
        em que o provedor começa a atender uma região nova.
      </p>
    `,
    dica: 'ColumnTransformer([("num", Pipeline([("imputar", ...), ("escalar", ...)]), colunas_numericas), ("cat", Pipeline([...]), colunas_categoricas)]). X.select_dtypes("object").columns lista as colunas de texto.',
    codigo: py`
      # Etapa 6: pré-processamento
      from sklearn.compose import ColumnTransformer
      from sklearn.impute import SimpleImputer
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import OneHotEncoder, StandardScaler

      colunas_numericas = [
          'idade', 'meses_cliente', 'mensalidade', 'chamados_suporte', 'atrasos_pagamento']
      colunas_categoricas = ['plano', 'usa_app', 'regiao']

      preprocessador = ColumnTransformer([
          ('num', Pipeline([
              ('imputar', SimpleImputer(strategy='median')),
              ('escalar', StandardScaler()),
          ]), colunas_numericas),
          ('cat', Pipeline([
              ('imputar', SimpleImputer(strategy='most_frequent')),
              ('onehot', OneHotEncoder(handle_unknown='ignore')),
          ]), colunas_categoricas),
      ])
      print(preprocessador.fit_transform(X_treino).shape)
    `,
    verificacao: py`
      ${DIVISAO}
      from sklearn.compose import ColumnTransformer as _CT

      def _transformado():
          t = _clone(preprocessador).fit(X_treino).transform(X_treino)
          return np.asarray(t.toarray() if hasattr(t, 'toarray') else t, dtype=float)

      def _padronizadas():
          t = _transformado()
          return int(np.sum((abs(t.mean(axis=0)) < 1e-6) & (abs(t.std(axis=0) - 1) < 1e-3)))

      _checar('colunas_numericas e colunas_categoricas cobrem as 8 features, sem repetir',
              lambda: sorted([*colunas_numericas, *colunas_categoricas]) == sorted(X_treino.columns))
      _checar('colunas_categoricas são as colunas de texto',
              lambda: set(colunas_categoricas) == {'plano', 'usa_app', 'regiao'})
      _checar('preprocessador é um ColumnTransformer', lambda: isinstance(preprocessador, _CT))
      _checar('o resultado não tem NaN: os faltantes foram imputados',
              lambda: len(_transformado()) == 800 and np.isfinite(_transformado()).all())
      _checar('as categorias viraram colunas 0/1 (one-hot): 15 colunas no total',
              lambda: _transformado().shape[1] == 15)
      _checar('as numéricas foram padronizadas (média 0, desvio 1)', lambda: _padronizadas() >= 5)
      _checar('os números que faltam são preenchidos com a mediana',
              lambda: 'median' in [getattr(peca, 'strategy', None) for peca in _pecas(preprocessador)])
      _checar('uma região que não estava no treino não dá erro',
              lambda: _clone(preprocessador).fit(X_treino).transform(X_treino.head(1).assign(regiao='nova')).shape[0] == 1)
    `,
  },
  {
    titulo: 'o primeiro modelo, dentro de um Pipeline',
    tarefa: 'pipeline com o primeiro modelo',
    enunciado: html`
      <p>
        Crie <strong><code>modelo</code></strong>: um <code>Pipeline</code> com o <code>preprocessador</code> e, no
        fim, uma <code>LogisticRegression(max_iter=1000)</code>. Treine-o com <code>X_treino</code> e
        <code>y_treino</code>, os dados crus.
      </p>
      <p>
        Um <code>fit</code> no pipeline faz tudo em ordem: aprende a mediana, a média e o desvio só com o treino,
        transforma e treina o classificador. No <code>predict</code>, ele aplica ao teste esses mesmos números.
      </p>
      <p>
        Se você padronizasse <code>X</code> inteiro antes de dividir, a média já teria um pouco do teste, e ele
        deixaria de ser novidade para o modelo. Isso é <strong>vazamento</strong>, e a verificação procura por
        ele.
      </p>
    `,
    dica: 'Pipeline([("prep", preprocessador), ("clf", LogisticRegression(max_iter=1000))]). O fit recebe X_treino como está, com NaN e texto.',
    codigo: py`
      # Etapa 7: pipeline com o primeiro modelo
      from sklearn.linear_model import LogisticRegression

      modelo = Pipeline([
          ('prep', preprocessador),
          ('clf', LogisticRegression(max_iter=1000)),
      ])
      modelo.fit(X_treino, y_treino)
      print('treinado com', len(X_treino), 'clientes')
    `,
    verificacao: py`
      ${DIVISAO}
      from sklearn.linear_model import LogisticRegression as _LR

      _checar('modelo é um Pipeline (pré-processamento + classificador)',
              lambda: isinstance(modelo, _Pipe) and len(modelo.steps) >= 2)
      _checar('o último passo é a LogisticRegression', lambda: isinstance(modelo.steps[-1][1], _LR))
      _checar('modelo foi treinado e prevê direto dos dados crus',
              lambda: len(modelo.predict(X_teste)) == 200)
      _checar('sem vazamento: o StandardScaler do pipeline viu só as 800 linhas de treino',
              lambda: _so_treino(modelo))
    `,
  },
  {
    titulo: 'avaliar no teste',
    tarefa: 'avaliação no teste',
    enunciado: html`
      <p>
        Chegou a hora de ver como o modelo vai com clientes que não conhece. Crie o dicionário
        <strong><code>metricas</code></strong>, calculado no teste e sem arredondar, com as chaves <code>'acuracia'</code>,
        <code>'precisao'</code>, <code>'recall'</code>, <code>'f1'</code> e <code>'auc'</code>. Imprima também a matriz de
        confusão. Esta olhada no teste serve para praticar as métricas, e nenhuma escolha vai depender dela. Num projeto de
        verdade, o modelo só vê o teste no fim, como na etapa 11.
      </p>
      <ul>
        <li>As quatro primeiras comparam classes: use <code>modelo.predict(X_teste)</code>.</li>
        <li>
          A AUC mede se o modelo põe os clientes em ordem, do que tem mais risco ao que tem menos. Para isso ela
          precisa das probabilidades da classe 1: <code>modelo.predict_proba(X_teste)[:, 1]</code>.
        </li>
      </ul>
      <p>
        <strong>Para pensar:</strong> compare o recall com o do baseline. Quantos clientes que cancelaram o modelo
        deixou passar? Eles são os falsos negativos, na linha de baixo da matriz, à esquerda.
      </p>
    `,
    dica: 'Faltam importar precision_score, f1_score, roc_auc_score e confusion_matrix, de sklearn.metrics. Todas recebem primeiro y_teste e depois a previsão.',
    codigo: py`
      # Etapa 8: avaliação no teste
      from sklearn.metrics import confusion_matrix, f1_score, precision_score, roc_auc_score

      pred = modelo.predict(X_teste)
      prob = modelo.predict_proba(X_teste)[:, 1]
      metricas = {
          'acuracia': accuracy_score(y_teste, pred),
          'precisao': precision_score(y_teste, pred),
          'recall': recall_score(y_teste, pred),
          'f1': f1_score(y_teste, pred),
          'auc': roc_auc_score(y_teste, prob),
      }
      for nome, valor in metricas.items():
          print(f'{nome}: {valor:.3f}')
      print(confusion_matrix(y_teste, pred))
    `,
    verificacao: py`
      ${DIVISAO}
      _por_classe = {'acuracia': _m.accuracy_score, 'precisao': _m.precision_score,
                     'recall': _m.recall_score, 'f1': _m.f1_score}

      def _p():
          return modelo.predict(X_teste)

      _checar('metricas tem as chaves acuracia, precisao, recall, f1 e auc',
              lambda: set(dict(metricas)) >= {*_por_classe, 'auc'})
      _checar('acurácia, precisão, recall e F1 calculados no teste com modelo.predict',
              lambda: all(_perto(metricas[nome], f(y_teste, _p())) for nome, f in _por_classe.items()))
      _checar('AUC calculada com as probabilidades (predict_proba), não com as classes',
              lambda: _perto(metricas['auc'], _m.roc_auc_score(y_teste, modelo.predict_proba(X_teste)[:, 1])))
    `,
  },
  {
    titulo: 'comparar modelos com validação cruzada',
    tarefa: 'comparar modelos',
    avulsa: true,
    enunciado: html`
      <p>
        A regressão logística foi o primeiro modelo, não necessariamente o melhor. Compare pelo menos 3
        classificadores. Um deles é a <code>LogisticRegression(max_iter=1000)</code>; os outros podem ser uma
        <code>DecisionTreeClassifier(max_depth=4)</code> e uma <code>RandomForestClassifier</code>. Cada um vai num
        <code>Pipeline</code> com o mesmo <code>preprocessador</code>. Crie:
      </p>
      <ul>
        <li>
          <strong><code>resultados</code></strong>: um dicionário do nome do modelo para a média de
          <code>cross_val_score</code> do pipeline em <code>X_treino</code> e <code>y_treino</code>, com
          <code>cv=5</code> e <code>scoring='roc_auc'</code>, sem arredondar;
        </li>
        <li><strong><code>melhor</code></strong>: o nome do modelo com a maior AUC.</li>
      </ul>
      <p>
        A validação cruzada divide o treino em 5 folds e usa um de cada vez como prova. O teste fica de fora:
        escolher o modelo olhando para ele também é vazamento.
      </p>
    `,
    dica: 'Guarde os classificadores num dicionário e monte um Pipeline para cada um dentro do for. O vencedor é max(resultados, key=resultados.get).',
    codigo: py`
      # Etapa 9: comparar modelos com validação cruzada
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.model_selection import cross_val_score
      from sklearn.tree import DecisionTreeClassifier

      candidatos = {
          'regressao_logistica': LogisticRegression(max_iter=1000),
          'arvore': DecisionTreeClassifier(max_depth=4, random_state=42),
          'random_forest': RandomForestClassifier(
              n_estimators=100, min_samples_leaf=5, random_state=42),
      }
      resultados = {}
      for nome, clf in candidatos.items():
          pipeline = Pipeline([('prep', preprocessador), ('clf', clf)])
          notas = cross_val_score(pipeline, X_treino, y_treino, cv=5, scoring='roc_auc')
          resultados[nome] = notas.mean()
          print(f'{nome}: AUC {notas.mean():.3f} ± {notas.std():.3f}')

      melhor = max(resultados, key=resultados.get)
      print('melhor:', melhor)
    `,
    verificacao: py`
      ${DIVISAO}
      from sklearn.linear_model import LogisticRegression as _LR
      from sklearn.model_selection import cross_val_score as _cvs

      def _ref():
          pipeline = _Pipe([('prep', _clone(preprocessador)), ('clf', _LR(max_iter=1000))])
          return _cvs(pipeline, X_treino, y_treino, cv=5, scoring='roc_auc').mean()

      _checar('resultados compara ao menos 3 modelos', lambda: len(resultados) >= 3)
      _checar('cada valor é uma AUC média entre 0,5 e 1',
              lambda: all(0.5 <= float(auc) <= 1 for auc in dict(resultados).values()))
      _checar('as notas vêm de cross_val_score no treino, com cv=5 e roc_auc (confere a da regressão logística)',
              lambda: _perto(np.array([*dict(resultados).values()]), _ref()).any())
      _checar('melhor é o nome do modelo com a maior AUC',
              lambda: resultados[melhor] == max(dict(resultados).values()))
    `,
  },
  {
    titulo: 'ajustar hiperparâmetros',
    tarefa: 'ajuste de hiperparâmetros',
    enunciado: html`
      <p>
        Na etapa 9, a regressão logística venceu. Ela tem um botão para regular: o hiperparâmetro <code>C</code>.
        Quanto menor o <code>C</code>, mais o modelo é puxado para pesos pequenos, e menos ele decora o treino.
        Qual valor é melhor? Quem responde é a validação cruzada.
      </p>
      <p>
        Crie <strong><code>busca</code></strong>: um <code>GridSearchCV</code>, treinado com
        <code>X_treino</code> e <code>y_treino</code>, que recebe
      </p>
      <ul>
        <li>
          o <code>Pipeline</code> com o <code>preprocessador</code> e a
          <code>LogisticRegression(max_iter=1000)</code>;
        </li>
        <li>
          pelo menos 4 valores para testar, por exemplo <code>{'clf__C': [0.01, 0.1, 1, 10]}</code>. O
          <code>clf__</code> diz em que passo do pipeline está o <code>C</code>;
        </li>
        <li><code>cv=5</code> e <code>scoring='roc_auc'</code>.</li>
      </ul>
      <p>
        O código desta etapa vem sem a comparação da etapa 9, para rodar mais rápido.
      </p>
    `,
    dica: 'GridSearchCV(pipeline, {"clf__C": [...]}, cv=5, scoring="roc_auc").fit(X_treino, y_treino). Depois, veja busca.best_params_ e busca.best_score_.',
    codigo: py`
      # Etapa 10: ajuste de hiperparâmetros
      from sklearn.model_selection import GridSearchCV

      pipeline = Pipeline([
          ('prep', preprocessador),
          ('clf', LogisticRegression(max_iter=1000)),
      ])
      busca = GridSearchCV(pipeline, {'clf__C': [0.01, 0.1, 1, 10]}, cv=5, scoring='roc_auc')
      busca.fit(X_treino, y_treino)
      print('melhores parâmetros:', busca.best_params_)
      print(f'AUC na validação cruzada: {busca.best_score_:.3f}')
    `,
    verificacao: py`
      ${DIVISAO}
      from sklearn.model_selection import GridSearchCV as _GS

      _checar('busca é um GridSearchCV já treinado',
              lambda: isinstance(busca, _GS) and hasattr(busca, 'best_params_'))
      _checar('testou ao menos 4 combinações de hiperparâmetros',
              lambda: len(busca.cv_results_['params']) >= 4)
      _checar('usou validação cruzada com 5 dobras e scoring roc_auc',
              lambda: busca.n_splits_ == 5 and busca.scoring == 'roc_auc')
      _checar('sem vazamento: a busca treinou só com as 800 linhas de treino', lambda: _so_treino(busca))
    `,
  },
  {
    titulo: 'o limiar de decisão e a avaliação final',
    tarefa: 'limiar e avaliação final',
    enunciado: html`
      <p>
        O <code>predict</code> diz "vai cancelar" quando a probabilidade passa de 0,5. Mas a equipe de retenção
        quer encontrar pelo menos 80% dos clientes que vão cancelar. Ela aceita alguns alarmes falsos, porque um
        desconto a mais custa pouco. Basta baixar o limiar:
      </p>
      <ol>
        <li>
          Guarde em <strong><code>final</code></strong> o melhor pipeline da busca:
          <code>busca.best_estimator_</code>.
        </li>
        <li>
          Calcule no treino as probabilidades da classe 1 com <code>cross_val_predict</code> de
          <code>final</code>, <code>cv=5</code> e <code>method='predict_proba'</code>. Cada cliente recebe a
          probabilidade de um modelo que não treinou com ele.
        </li>
        <li>
          Escolha <strong><code>limiar</code></strong>: o maior valor da lista 0.5, 0.45, 0.4, 0.35, 0.3, 0.25,
          0.2, 0.15, 0.1 em que o recall dessas probabilidades é de pelo menos 0,8.
        </li>
        <li>
          Só agora volte ao teste. Calcule <strong><code>auc_teste</code></strong>,
          <strong><code>recall_teste</code></strong> e <strong><code>precisao_teste</code></strong>, sem arredondar,
          marcando como "vai cancelar" todo cliente com probabilidade maior ou igual a <code>limiar</code>.
        </li>
      </ol>
      <p>
        <strong>Para pensar:</strong> por que não escolher o limiar no teste? E o que aconteceu com a precisão
        quando o recall subiu?
      </p>
    `,
    dica: 'Percorra a lista com for e pare com break no primeiro limiar em que recall_score(y_treino, prob >= limiar) chega a 0.8. Comparar um array com um número dá True e False, que valem como previsões 1 e 0.',
    codigo: py`
      # Etapa 11: limiar de decisão e avaliação final
      from sklearn.model_selection import cross_val_predict

      final = busca.best_estimator_
      prob_oof = cross_val_predict(
          final, X_treino, y_treino, cv=5, method='predict_proba')[:, 1]
      for limiar in [0.5, 0.45, 0.4, 0.35, 0.3, 0.25, 0.2, 0.15, 0.1]:
          if recall_score(y_treino, prob_oof >= limiar) >= 0.8:
              break
      print('limiar escolhido:', limiar)

      prob_teste = final.predict_proba(X_teste)[:, 1]
      auc_teste = roc_auc_score(y_teste, prob_teste)
      recall_teste = recall_score(y_teste, prob_teste >= limiar)
      precisao_teste = precision_score(y_teste, prob_teste >= limiar)
      print(f'teste: AUC {auc_teste:.3f}, recall {recall_teste:.3f}, precisão {precisao_teste:.3f}')
    `,
    verificacao: py`
      ${DIVISAO}
      from sklearn.model_selection import cross_val_predict as _cvp

      _oof = _cvp(busca.best_estimator_, X_treino, y_treino, cv=5, method='predict_proba')[:, 1]
      _pt = busca.best_estimator_.predict_proba(X_teste)[:, 1]
      _lista = [0.5, 0.45, 0.4, 0.35, 0.3, 0.25, 0.2, 0.15, 0.1]

      def _esperado():
          return next(v for v in _lista if _m.recall_score(y_treino, _oof >= v) >= 0.8)

      _checar('limiar dá recall ≥ 0,8 nas probabilidades fora da dobra do treino',
              lambda: _m.recall_score(y_treino, _oof >= limiar) >= 0.8)
      _checar('limiar é o maior valor da lista que atinge esse recall', lambda: _perto(limiar, _esperado()))
      _checar('auc_teste confere com o melhor pipeline no teste',
              lambda: _perto(auc_teste, _m.roc_auc_score(y_teste, _pt)))
      _checar('recall_teste e precisao_teste usam prob >= limiar no teste',
              lambda: _perto(recall_teste, _m.recall_score(y_teste, _pt >= limiar))
              and _perto(precisao_teste, _m.precision_score(y_teste, _pt >= limiar)))
    `,
  },
  {
    titulo: 'usar o modelo num cliente novo',
    tarefa: 'usar o modelo',
    enunciado: html`
      <p>Chegou um cliente novo, e ninguém anotou a idade dele:</p>
      ${codigo(py`
        cliente = {
            'idade': np.nan,
            'meses_cliente': 3,
            'plano': 'basico',
            'mensalidade': 64.9,
            'chamados_suporte': 4,
            'atrasos_pagamento': 1,
            'usa_app': 'nao',
            'regiao': 'norte',
        }
      `)}
      <p>Copie esses dados, monte com eles um <code>DataFrame</code> de uma linha e crie:</p>
      <ul>
        <li>
          <strong><code>prob_novo</code></strong>: a probabilidade de ele cancelar, segundo <code>final</code>, sem
          arredondar;
        </li>
        <li>
          <strong><code>acao</code></strong>: <code>'oferecer desconto'</code> se <code>prob_novo</code> for maior
          ou igual a <code>limiar</code>; senão, <code>'nada a fazer'</code>.
        </li>
      </ul>
      <p>
        Os dados entram crus, com <code>NaN</code> e texto. O pipeline preenche a idade, padroniza e codifica com
        os números que aprendeu no treino. É assim que ele trabalha em produção.
      </p>
    `,
    dica: 'pd.DataFrame([cliente]) faz uma linha com o dicionário. O predict_proba devolve uma matriz: pegue a linha 0, coluna 1.',
    codigo: py`
      # Etapa 12: usar o modelo num cliente novo
      cliente = {
          'idade': np.nan, 'meses_cliente': 3, 'plano': 'basico', 'mensalidade': 64.9,
          'chamados_suporte': 4, 'atrasos_pagamento': 1, 'usa_app': 'nao', 'regiao': 'norte',
      }
      novo = pd.DataFrame([cliente])
      prob_novo = final.predict_proba(novo)[0, 1]
      acao = 'oferecer desconto' if prob_novo >= limiar else 'nada a fazer'
      print(f'probabilidade de cancelar: {prob_novo:.1%} -> {acao}')
    `,
    verificacao: py`
      _novo = pd.DataFrame([{
          'idade': np.nan, 'meses_cliente': 3, 'plano': 'basico', 'mensalidade': 64.9,
          'chamados_suporte': 4, 'atrasos_pagamento': 1, 'usa_app': 'nao', 'regiao': 'norte',
      }])
      _prob = final.predict_proba(_novo)[0, 1]

      _checar('prob_novo é a probabilidade de cancelar dada pelo melhor pipeline',
              lambda: _perto(float(prob_novo), _prob))
      _checar('acao segue o limiar escolhido na etapa 11',
              lambda: acao == ('oferecer desconto' if _prob >= limiar else 'nada a fazer'))
    `,
  },
];
