/*
 * Builds an eight-stage project in which a student assembles a small AutoML, sees it reward a
 * leaked column, and ends by choosing a simple model. Seeded Python text simulates the clients,
 * and shared Python fragments feed both starter code and solutions. The checks regenerate the data
 * and compare results with the numbers in medidas, which are inserted into the Python as the
 * module loads. The stages depend on their order: the split and preparador come first, then the
 * raw ranking, the clean columns, the search, the ensemble and the final test. A change to the
 * data or models therefore reaches medidas and the prose as well.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * A single generator seeded with 11 supplies the random draws, so their order is part of the data:
 * inserting, removing or moving one r call shifts what the later calls return. The numbers in
 * medidas are written by hand and nothing here recomputes them, so any such change means measuring
 * them again. The generator object is created inside the function, which lets the checks call
 * _gerar_clientes a second time and obtain the same table even after the student has altered df.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def _gerar_clientes():
      r = np.random.RandomState(11)
      n = 1500
      meses = r.randint(1, 72, n).astype(float)
      valor = r.normal(90, 30, n).clip(20, 200).round(2)
      chamados = r.poisson(1.5, n).astype(float)
      plano = r.choice(['basico', 'padrao', 'premium'], n, p=[0.5, 0.35, 0.15])
      regiao = r.choice(['norte', 'sul', 'leste', 'oeste'], n)
      uso = r.gamma(2, 10, n).round(1)
      z = (-1.2 - 0.04 * (meses - 24) + 0.012 * (valor - 90) + 0.55 * (chamados - 1.5) - 0.03 * (uso - 20)
           + 0.9 * (plano == 'basico') - 0.6 * (plano == 'premium') + 0.8 * ((valor > 120) & (meses < 12)))
      cancelou = (r.uniform(size=n) < 1 / (1 + np.exp(-z))).astype(int)
      ids = r.permutation(n) + 10000
      multado = (r.uniform(size=n) < 0.85) & (cancelou == 1)
      multa = np.where(multado, r.normal(150, 40, n).clip(10, None), 0).round(2)
      uso[r.uniform(size=n) < 0.08] = np.nan
      valor[r.uniform(size=n) < 0.03] = np.nan
      return pd.DataFrame({
          'id_cliente': ids, 'meses_cliente': meses, 'valor_mensal': valor, 'chamados_suporte': chamados,
          'uso_gb': uso, 'plano': plano, 'regiao': regiao, 'multa_rescisao': multa, 'cancelou': cancelou})

  df = _gerar_clientes()
`;

/** A divisão da etapa 3 refeita à parte, para conferir o trabalho do estudante. */
const REF = py`
  from sklearn.model_selection import train_test_split as _tts
  # O preparador lê df, e o estudante pode ter tirado dele a resposta ou reaproveitado o nome.
  df = _gerar_clientes()
  _y = df['cancelou']
  _X = df.drop(columns=['cancelou', 'id_cliente'])
  _Xtr, _Xte, _ytr, _yte = _tts(_X, _y, test_size=0.3, stratify=_y, random_state=42)
  ${PERTO}
`;

/** O que o artigo cita deste projeto. As checagens comparam com os mesmos números, em vez de treinar tudo de novo. */
export const medidas = {
  clientes: 1500,
  noTeste: 450,
  /** AUC na validação cruzada. */
  comMulta: { logistica: 0.966, floresta: 0.964, boosting: 0.954, knn: 0.943, arvore: 0.931 },
  semMulta: { logistica: 0.786, floresta: 0.766, boosting: 0.739, knn: 0.765, arvore: 0.714 },
  desvioDaLogistica: { comMulta: 0.011, semMulta: 0.006 },
  /** As duas colunas de maior AUC sozinhas. */
  sozinhas: [0.92, 0.68],
  boostingAjustado: 0.782,
  ensemble: 0.786,
  aucNoTeste: 0.828,
  /** A AUC da logística treinada com a multa: no teste como ele está e como estaria no dia da previsão. */
  treinadaComMulta: { noTeste: 0.976, comMultaZerada: 0.821 },
  /** Dos clientes do teste que cancelaram, quantos a logística aponta com limiar 0,5. A multa, se entra, vale zero. */
  apontados: { cancelaram: 129, treinadaComMulta: 5, treinadaSemMulta: 55 },
};

/** Uma condição em Python: o ranking tem as notas dadas. Árvores e vizinhos ganham folga para desempates. */
const notasConferem = (ranking: string, notas: typeof medidas.semMulta, folga = 0.005) =>
  `all(_perto(${ranking}.loc[_m, 'auc'], _auc, 0.001 if _m == 'logistica' else ${folga})
        for _m, _auc in ${JSON.stringify(notas)}.items())`;

/**
 * This fragment stops inside the body of preparador, and both the starter code and the solution of
 * stage 3 continue it with lines indented to that body. Changing the indentation here or there
 * breaks the Python. The starter still parses with only a comment after it, because the two
 * assignments already form a body; until the student adds a return, the function gives None.
 */
const DIVIDIR_COLUNAS = py`
  from sklearn.compose import ColumnTransformer
  from sklearn.impute import SimpleImputer
  from sklearn.model_selection import train_test_split
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import OneHotEncoder, StandardScaler

  def preparador(colunas, escalar):
      numeros = [c for c in colunas if pd.api.types.is_numeric_dtype(df[c])]
      textos = [c for c in colunas if c not in numeros]
`;

/**
 * The keys are shared vocabulary: the rankings use them as row labels, medidas uses the same names
 * for its scores, ORDEM repeats them in stage 8, and the ensemble fetches logistica and floresta
 * by key. Adding or renaming a candidate means updating those places, the checks that expect six
 * rows, and the prose that says six. The fixed random_state values matter because the checks
 * compare scores within narrow tolerances.
 */
const CANDIDATOS = py`
  from sklearn.dummy import DummyClassifier
  from sklearn.ensemble import HistGradientBoostingClassifier, RandomForestClassifier
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import cross_val_score
  from sklearn.neighbors import KNeighborsClassifier
  from sklearn.tree import DecisionTreeClassifier

  # nome: (modelo, precisa de escala?), do mais simples ao mais complexo
  CANDIDATOS = {
      'baseline': (DummyClassifier(), True),
      'logistica': (LogisticRegression(max_iter=500), True),
      'knn': (KNeighborsClassifier(25), True),
      'arvore': (DecisionTreeClassifier(max_depth=5, random_state=0), False),
      'floresta': (RandomForestClassifier(100, min_samples_leaf=5, random_state=0), False),
      'boosting': (HistGradientBoostingClassifier(max_iter=100, random_state=0), False),
  }
`;

/**
 * Shown in stages 7 and 8. The cost comes from repeated fits: a ranking trains 6 candidates on 3
 * folds, so two rankings make 36 fits, and the search adds 5 × 3 plus a final refit, 16 more. The
 * ensemble then trains 3 pipelines on each of 3 folds, another 9. Raising cv, n_iter or the number
 * of candidates multiplies this work, so the notice and the limits behind it should be considered
 * together.
 */
const AVISO_DE_TEMPO = html`
  <p class="texto-sec">
    Esta etapa refaz os dois rankings e a busca. Num celular, pode passar do limite de tempo: se passar, use um computador.
  </p>
`;

/**
 * The first four stages write esqueleto and codigo by hand, and the last four get theirs from
 * continuar, because the early ones leave a function body for the student to fill in while the
 * later ones only append to given lines. Where a fragment such as CANDIDATOS appears in both
 * texts, it must stay identical in them. The fragments are const templates read while this object
 * is built, so they have to be declared above it.
 */
export default montarProjeto({
  prefixo: 'pam',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Relatório automático dos dados',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma operadora de telecom quer prever quais clientes vão cancelar. Em vez de usar uma
          ferramenta pronta, você vai montar um mini-AutoML e ver por dentro o que ele faz e onde ele falha. Os dados são
          simulados e estão em <code>df</code>: 1.500 clientes, com a resposta na coluna <code>cancelou</code>.
        </p>
        <p>
          <strong>Esta etapa:</strong> toda ferramenta começa olhando os dados. Escreva
          <strong><code>relatorio(tabela)</code></strong>, que devolve um DataFrame com uma linha para cada coluna da
          tabela, na mesma ordem e com o nome dela no índice. As colunas do relatório são:
        </p>
        <ul>
          <li><code>tipo</code>: o dtype, como texto;</li>
          <li><code>faltantes</code>: a fração de valores nulos, de 0 a 1, sem arredondar;</li>
          <li><code>n_unicos</code>: quantos valores distintos há, sem contar o nulo.</li>
        </ul>
        <p>
          O código inicial guarda o relatório de <code>df</code> em <strong><code>rel</code></strong>. Crie também
          <strong><code>suspeitas_id</code></strong>, a lista das colunas em que <code>n_unicos</code> é igual ao número de
          linhas. Uma coluna que nunca se repete tem cara de identificador, e identificador não entra em modelo.
        </p>
      `,
      esqueleto: py`
        def relatorio(tabela):
            pass  # Devolva um DataFrame com tipo, faltantes e n_unicos

        rel = relatorio(df)
      `,
      codigo: py`
        def relatorio(tabela):
            return pd.DataFrame({
                'tipo': tabela.dtypes.astype(str),
                'faltantes': tabela.isna().mean(),
                'n_unicos': tabela.nunique(),
            })

        rel = relatorio(df)
        suspeitas_id = rel.index[rel['n_unicos'] == len(df)].tolist()
        print(rel.round(3))
        print('possíveis identificadores:', suspeitas_id)
      `,
      dica: "tabela.dtypes.astype(str), tabela.isna().mean() e tabela.nunique() já têm o nome das colunas no índice: junte os três num pd.DataFrame({...}). Depois filtre rel.index por rel['n_unicos'] == len(df).",
      verificacao: py`
        ${REF}
        _checar('rel tem uma linha por coluna e as 3 colunas pedidas',
                lambda: list(rel.index) == list(df.columns) and {'tipo', 'faltantes', 'n_unicos'} <= set(rel.columns))
        _checar('faltantes é uma fração', lambda: _perto(rel.loc['uso_gb', 'faltantes'], df['uso_gb'].isna().mean(), 1e-3))
        _checar('n_unicos conta os valores distintos', lambda: rel.loc['plano', 'n_unicos'] == 3)
        _checar('suspeitas_id encontrou id_cliente', lambda: list(suspeitas_id) == ['id_cliente'])
        _outra = pd.DataFrame({'peso': [1.5, np.nan, 1.5, 2.0]})
        _checar('relatorio confere em outra tabela: o tipo, e o nulo fora de n_unicos',
                lambda: str(relatorio(_outra).loc['peso', 'tipo']) == 'float64'
                and relatorio(_outra).loc['peso', 'n_unicos'] == 2)
      `,
    },
    {
      titulo: 'Deduzir a tarefa, e errar',
      enunciado: html`
        <p>
          Você aponta a coluna da resposta, e a ferramenta adivinha a tarefa. Escreva
          <strong><code>deduzir_tarefa(coluna)</code></strong>, que recebe uma Series e segue uma regra parecida com a
          delas:
        </p>
        <ul>
          <li>se a coluna não é numérica, devolve <code>'classificacao'</code>;</li>
          <li>se é numérica e tem no máximo 20 valores distintos, também <code>'classificacao'</code>;</li>
          <li>nos outros casos, <code>'regressao'</code>.</li>
        </ul>
        <p>
          Guarde em <strong><code>tarefa</code></strong> a resposta para <code>df['cancelou']</code> e em
          <strong><code>tarefa_cep</code></strong> a resposta para a Series <code>cep</code>.
        </p>
        <p>
          A segunda vai sair errada, e não é para consertar. Um CEP é um código: a média de dois CEPs não quer dizer nada.
          Mas a regra só vê números. Por isso a ferramenta sugere, e você confere.
        </p>
      `,
      esqueleto: py`
        def deduzir_tarefa(coluna):
            pass  # Devolva 'classificacao' ou 'regressao'

        cep = pd.Series(range(30000, 30100))
      `,
      codigo: py`
        def deduzir_tarefa(coluna):
            if not pd.api.types.is_numeric_dtype(coluna) or coluna.nunique() <= 20:
                return 'classificacao'
            return 'regressao'

        cep = pd.Series(range(30000, 30100))
        tarefa = deduzir_tarefa(df['cancelou'])
        tarefa_cep = deduzir_tarefa(cep)
        print('cancelou:', tarefa)
        print('cep:', tarefa_cep, '(errado: CEP é uma categoria)')
      `,
      dica: 'pd.api.types.is_numeric_dtype(coluna) diz se a coluna é numérica, e coluna.nunique() conta os valores distintos.',
      verificacao: py`
        ${REF}
        _checar('texto é classificação', lambda: deduzir_tarefa(df['plano']) == 'classificacao')
        _checar('número com muitos valores é regressão',
                lambda: deduzir_tarefa(pd.Series(np.linspace(0, 1, 50))) == 'regressao')
        _checar('número com 20 valores ainda é classificação',
                lambda: deduzir_tarefa(pd.Series(np.arange(100) % 20)) == 'classificacao')
        _checar('tarefa = classificação', lambda: tarefa == 'classificacao')
        _checar('a regra caiu na armadilha do CEP', lambda: tarefa_cep == 'regressao')
        _checar('deduzir_tarefa confere: 21 números distintos são regressão, e 21 textos, classificação',
                lambda: deduzir_tarefa(pd.Series(range(21))) == 'regressao'
                and deduzir_tarefa(pd.Series(list('abcdefghijklmnopqrstu'))) == 'classificacao')
        _checar('números com vírgula e só 2 valores distintos também são classificação',
                lambda: deduzir_tarefa(pd.Series([0.5, 1.5] * 30)) == 'classificacao')
      `,
    },
    {
      titulo: 'Um preparo que serve para qualquer tabela',
      enunciado: html`
        <p>
          Primeiro, guarde o teste. Crie <strong><code>y</code></strong>, a coluna <code>cancelou</code>, e
          <strong><code>X</code></strong>, o <code>df</code> sem <code>cancelou</code> e sem <code>id_cliente</code>. Divida
          com <code>train_test_split(X, y, test_size=0.3, stratify=y, random_state=42)</code> em
          <strong><code>X_treino</code></strong>, <strong><code>X_teste</code></strong>,
          <strong><code>y_treino</code></strong> e <strong><code>y_teste</code></strong>. O teste só se abre na etapa 8.
        </p>
        <p>
          Uma ferramenta não conhece as suas colunas: ela decide o preparo pelo tipo de cada uma. Termine
          <strong><code>preparador(colunas, escalar)</code></strong>, que devolve um <code>ColumnTransformer</code> ainda
          sem ajuste, com duas partes, nesta ordem:
        </p>
        <ul>
          <li>
            <code>'num'</code>, para as colunas de <code>numeros</code>: um pipeline com
            <code>SimpleImputer(strategy='median')</code> e, só se <code>escalar</code> for verdadeiro,
            <code>StandardScaler()</code>;
          </li>
          <li>
            <code>'txt'</code>, para as de <code>textos</code>:
            <code>OneHotEncoder(handle_unknown='ignore', sparse_output=False)</code>.
          </li>
        </ul>
        <p>
          Nas próximas etapas, o preparador vai dentro de um pipeline, junto com o modelo. Assim, cada rodada da validação
          cruzada aprende as medianas só com a sua parte de treino.
        </p>
      `,
      esqueleto: py`
        ${DIVIDIR_COLUNAS}
            # Monte e devolva o ColumnTransformer

        # Crie X e y e separe o teste
      `,
      codigo: py`
        ${DIVIDIR_COLUNAS}
            passos = [SimpleImputer(strategy='median')]
            if escalar:
                passos.append(StandardScaler())
            return ColumnTransformer([
                ('num', make_pipeline(*passos), numeros),
                ('txt', OneHotEncoder(handle_unknown='ignore', sparse_output=False), textos),
            ])

        y = df['cancelou']
        X = df.drop(columns=['cancelou', 'id_cliente'])
        X_treino, X_teste, y_treino, y_teste = train_test_split(
            X, y, test_size=0.3, stratify=y, random_state=42)

        preparado = preparador(list(X.columns), True).fit_transform(X_treino)
        print(X_treino.shape, '→', preparado.shape, '| faltantes depois:', np.isnan(preparado).sum())
      `,
      dica: "Comece uma lista de passos com o imputador e, se escalar, acrescente o StandardScaler(). Devolva ColumnTransformer([('num', make_pipeline(*passos), numeros), ('txt', OneHotEncoder(...), textos)]).",
      verificacao: py`
        ${REF}
        _ajustar = lambda colunas, escalar: preparador(colunas, escalar).fit(_Xtr)
        _completo = lambda linhas=_Xtr: np.asarray(_ajustar(list(_X.columns), True).transform(linhas), dtype=float)
        _cru = lambda: np.asarray(_ajustar(['meses_cliente', 'uso_gb'], False).transform(_Xtr), dtype=float)
        _checar('a divisão é a pedida, sem cancelou e id_cliente',
                lambda: list(X_teste.index) == list(_Xte.index) and np.array_equal(np.ravel(y_teste), _yte)
                and list(X_treino.index) == list(_Xtr.index) and np.array_equal(np.ravel(y_treino), _ytr)
                and set(X.columns) == set(_X.columns))
        _checar('o preparador cria colunas para plano e região', lambda: _completo().shape == (1050, 12))
        _checar('não sobra nenhum faltante', lambda: not np.isnan(_completo()).any())
        _checar('com escalar=True, as numéricas têm média 0', lambda: abs(_completo()[:, 0].mean()) < 1e-9)
        _checar('com escalar=False, a escala original continua', lambda: _cru()[:, 0].max() > 50)
        _checar('preparador confere: imputa a mediana e aceita uma região que não viu',
                lambda: np.allclose(_cru()[:, 1], _Xtr['uso_gb'].fillna(_Xtr['uso_gb'].median()))
                and _completo(_Xte.assign(regiao='centro')).shape == (450, 12))
      `,
    },
    {
      titulo: 'O primeiro ranking',
      enunciado: html`
        <p>
          Este é o miolo de um AutoML: testar vários modelos, todos do mesmo jeito. <code>CANDIDATOS</code> traz seis, cada
          um com a indicação de se precisa de escala. Escreva o laço de
          <strong><code>rodar_ranking(colunas)</code></strong>. Para cada candidato:
        </p>
        <ol>
          <li>monte <code>make_pipeline(preparador(colunas, escalar), modelo)</code>;</li>
          <li>
            avalie com <code>cross_val_score</code> em <code>X_treino[colunas]</code> e <code>y_treino</code>, com
            <code>cv=3</code> e <code>scoring='roc_auc'</code>;
          </li>
          <li>
            guarde em <code>linhas[nome]</code> um dicionário com <code>auc</code>, a média das três notas, e
            <code>desvio</code>, o desvio padrão delas (o <code>.std()</code> do NumPy, que divide por 3).
          </li>
        </ol>
        <p>
          Crie <strong><code>ranking_bruto</code></strong>, o ranking com todas as colunas de <code>X</code>, e olhe as
          notas. Uma AUC acima de 0,95 para prever o que uma pessoa vai fazer não é boa demais para ser verdade?
        </p>
      `,
      esqueleto: py`
        ${CANDIDATOS}

        def rodar_ranking(colunas):
            linhas = {}
            # Avalie cada candidato e preencha linhas[nome]
            return pd.DataFrame(linhas).T.sort_values('auc', ascending=False)
      `,
      codigo: py`
        ${CANDIDATOS}

        def rodar_ranking(colunas):
            linhas = {}
            for nome, (modelo, escalar) in CANDIDATOS.items():
                pipeline = make_pipeline(preparador(colunas, escalar), modelo)
                notas = cross_val_score(pipeline, X_treino[colunas], y_treino, cv=3, scoring='roc_auc')
                linhas[nome] = {'auc': notas.mean(), 'desvio': notas.std()}
            return pd.DataFrame(linhas).T.sort_values('auc', ascending=False)

        ranking_bruto = rodar_ranking(list(X.columns))
        print(ranking_bruto.round(3))
      `,
      dica: "for nome, (modelo, escalar) in CANDIDATOS.items(): calcule notas = cross_val_score(make_pipeline(preparador(colunas, escalar), modelo), X_treino[colunas], y_treino, cv=3, scoring='roc_auc') e faça linhas[nome] = {'auc': notas.mean(), 'desvio': notas.std()}.",
      verificacao: py`
        ${REF}
        _checar('ranking_bruto tem os 6 candidatos e as colunas pedidas',
                lambda: len(ranking_bruto) == 6 and {'auc', 'desvio'} <= set(ranking_bruto.columns))
        _checar('está em ordem decrescente de auc', lambda: ranking_bruto['auc'].is_monotonic_decreasing)
        _checar('o baseline ficou em AUC 0,5', lambda: _perto(ranking_bruto.loc['baseline', 'auc'], 0.5, 1e-9))
        _checar('o melhor modelo passou de 0,93', lambda: ranking_bruto['auc'].iloc[0] > 0.93)
        _checar('ranking_bruto confere: as médias e o desvio do líder são os de 3 folds no treino',
                lambda: ${notasConferem('ranking_bruto', medidas.comMulta)}
                and _perto(ranking_bruto.loc['logistica', 'desvio'], ${medidas.desvioDaLogistica.comMulta}, 0.001))

        def _nota_sem_a_multa():
            # Só a logística treina: repetir a floresta e o boosting dobraria o tempo da etapa.
            from sklearn.dummy import DummyClassifier
            guardados = dict(CANDIDATOS)
            CANDIDATOS.update({nome: (DummyClassifier(), False) for nome in guardados if nome != 'logistica'})
            try:
                return rodar_ranking(list(_X.columns.drop('multa_rescisao'))).loc['logistica', 'auc']
            finally:
                CANDIDATOS.update(guardados)

        _checar('rodar_ranking confere: usa só as colunas que recebe', lambda: _nota_sem_a_multa() < 0.9)
      `,
    },
    {
      titulo: 'Caçar o vazamento',
      enunciado: html`
        <p>
          O seu AutoML não estranhou aquela nota. Ele foi premiado por ela. Desconfiar é trabalho seu, e o teste mais
          rápido é medir cada feature sozinha, usando a própria coluna como escore. Crie:
        </p>
        <ul>
          <li>
            <strong><code>auc_sozinha</code></strong>: uma Series com um valor para cada coluna de <code>numericas</code>,
            do maior para o menor. Preencha os nulos da coluna de <code>X_treino</code> com a mediana dela, calcule a AUC
            <code>a</code> contra <code>y_treino</code> e guarde <code>max(a, 1 - a)</code>, porque o sentido da relação
            não importa;
          </li>
          <li><strong><code>vazamentos</code></strong>: a lista das colunas que passam de 0,85, na mesma ordem;</li>
          <li>
            <strong><code>colunas_limpas</code></strong>: a lista das outras colunas de <code>X</code>, inclusive as de
            texto, na ordem de <code>X</code>;
          </li>
          <li><strong><code>ranking_limpo</code></strong>: <code>rodar_ranking(colunas_limpas)</code>;</li>
          <li>
            <strong><code>queda</code></strong>: a melhor <code>auc</code> do ranking bruto menos a melhor do limpo.
          </li>
        </ul>
        <p>
          O número só levanta a suspeita. Quem a confirma é o negócio: a multa de rescisão é cobrada depois do
          cancelamento. No dia da previsão ela ainda não existe, e o modelo de AUC acima de 0,96 seria inútil.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.metrics import roc_auc_score

          numericas = list(X.select_dtypes('number').columns)
        `,
        py`
          def auc_da_coluna(nome):
              valores = X_treino[nome]
              a = roc_auc_score(y_treino, valores.fillna(valores.median()))
              return max(a, 1 - a)

          auc_sozinha = pd.Series({c: auc_da_coluna(c) for c in numericas}).sort_values(ascending=False)
          vazamentos = auc_sozinha.index[auc_sozinha > 0.85].tolist()
          colunas_limpas = [c for c in X.columns if c not in vazamentos]
          ranking_limpo = rodar_ranking(colunas_limpas)
          queda = ranking_bruto['auc'].max() - ranking_limpo['auc'].max()
          print(auc_sozinha.round(3))
          print('vazamentos:', vazamentos)
          print(ranking_limpo.round(3))
          print(f'a nota de verdade é {queda:.3f} menor')
        `,
      ),
      dica: 'Para uma coluna c: a = roc_auc_score(y_treino, X_treino[c].fillna(X_treino[c].median())). Junte os valores de max(a, 1 - a) em pd.Series({coluna: valor}).sort_values(ascending=False).',
      verificacao: py`
        ${REF}
        from sklearn.metrics import roc_auc_score as _auc_de
        _sozinha = lambda c: 0.5 + abs(_auc_de(_ytr, _Xtr[c].fillna(_Xtr[c].median())) - 0.5)
        _checar('auc_sozinha está em ordem decrescente e sem texto',
                lambda: auc_sozinha.is_monotonic_decreasing and 'plano' not in auc_sozinha.index)
        _checar('nenhum valor fica abaixo de 0,5', lambda: auc_sozinha.min() >= 0.5)
        _checar('o vazamento é a multa de rescisão', lambda: list(vazamentos) == ['multa_rescisao'])
        _checar('colunas_limpas tem as outras 6 colunas',
                lambda: sorted(colunas_limpas) == sorted(_X.columns.drop('multa_rescisao')))
        _checar('ranking_limpo tem os 6 candidatos', lambda: len(ranking_limpo) == 6)
        _checar('a nota caiu mais de 0,1', lambda: queda > 0.1)
        _checar('auc_sozinha confere: medida só no treino',
                lambda: all(_perto(auc_sozinha[_c], _sozinha(_c), 0.001) for _c in _X.select_dtypes('number')))
        # Quem preencheu os nulos no próprio X_treino muda um pouco as notas das árvores.
        _checar('ranking_limpo e queda conferem',
                lambda: ${notasConferem('ranking_limpo', medidas.semMulta, 0.01)}
                and _perto(queda, ranking_bruto['auc'].max() - ranking_limpo['auc'].max(), 0.001))
      `,
    },
    {
      titulo: 'Busca com orçamento',
      enunciado: html`
        <p>
          Um AutoML também procura hiperparâmetros, dentro de um orçamento. O boosting ficou para trás com os valores
          padrão, então dê uma chance a ele. A <code>grade</code> tem 36 combinações, e o orçamento paga 5. Crie:
        </p>
        <ul>
          <li>
            <strong><code>busca</code></strong>: um <code>RandomizedSearchCV</code> de
            <code>make_pipeline(preparador(colunas_limpas, False), HistGradientBoostingClassifier(random_state=0))</code>,
            com a <code>grade</code>, <code>n_iter=5</code>, <code>cv=3</code>, <code>scoring='roc_auc'</code> e
            <code>random_state=0</code>, ajustado em <code>X_treino[colunas_limpas]</code> e <code>y_treino</code>;
          </li>
          <li><strong><code>auc_boosting_ajustado</code></strong>: o <code>best_score_</code> da busca;</li>
          <li>
            <strong><code>ganho_busca</code></strong>: essa nota menos a <code>auc</code> do boosting em
            <code>ranking_limpo</code>.
          </li>
        </ul>
        <p>
          O ganho é real ou é ruído? Compare-o com a coluna <code>desvio</code> do ranking. Depois compare o boosting
          ajustado com a logística, em que ninguém mexeu.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import RandomizedSearchCV

          grade = {
              'histgradientboostingclassifier__learning_rate': [0.01, 0.03, 0.05, 0.1],
              'histgradientboostingclassifier__max_depth': [2, 3, 4],
              'histgradientboostingclassifier__max_iter': [50, 100, 150],
          }
        `,
        py`
          base = make_pipeline(preparador(colunas_limpas, False), HistGradientBoostingClassifier(random_state=0))
          busca = RandomizedSearchCV(base, grade, n_iter=5, cv=3, scoring='roc_auc', random_state=0)
          busca.fit(X_treino[colunas_limpas], y_treino)

          auc_boosting = ranking_limpo.loc['boosting', 'auc']
          auc_logistica = ranking_limpo.loc['logistica', 'auc']
          auc_boosting_ajustado = busca.best_score_
          ganho_busca = auc_boosting_ajustado - auc_boosting
          print(busca.best_params_)
          print(f'boosting: {auc_boosting:.3f} → {auc_boosting_ajustado:.3f} | logística: {auc_logistica:.3f}')
        `,
      ),
      dica: "Guarde o pipeline em base e faça busca = RandomizedSearchCV(base, grade, n_iter=5, cv=3, scoring='roc_auc', random_state=0).fit(X_treino[colunas_limpas], y_treino). A nota antiga está em ranking_limpo.loc['boosting', 'auc'].",
      verificacao: py`
        ${REF}
        _checar('a busca testou 5 combinações com cv=3',
                lambda: len(busca.cv_results_['params']) == 5 and busca.n_splits_ == 3)
        _checar('a busca usou AUC e colunas limpas',
                lambda: busca.scoring == 'roc_auc' and 'multa_rescisao' not in busca.feature_names_in_)
        _checar('auc_boosting_ajustado é o melhor escore', lambda: _perto(auc_boosting_ajustado, busca.best_score_))
        _checar('ganho_busca confere e é positivo',
                lambda: _perto(ganho_busca, busca.best_score_ - ranking_limpo.loc['boosting', 'auc'])
                and ganho_busca > 0)
        # Com as linhas de teste, a nota sai quase igual: quem denuncia são as medianas que o imputador aprendeu.
        _medianas = _Xtr.drop(columns='multa_rescisao').median(numeric_only=True)
        _checar('busca confere: chegou à nota esperada, e só com o treino',
                lambda: _perto(busca.best_score_, ${medidas.boostingAjustado}, 0.003)
                and np.allclose(busca.best_estimator_[0].named_transformers_['num'][0].statistics_, _medianas))
      `,
    },
    {
      titulo: 'Ensemble: vale a pena?',
      enunciado: html`
        <p>
          Muitas ferramentas terminam combinando modelos. Crie <strong><code>ensemble</code></strong>, um
          <code>VotingClassifier</code> com <code>voting='soft'</code>, que tira a média das probabilidades de três
          pipelines, todos com as <code>colunas_limpas</code>:
        </p>
        <ul>
          <li><code>'log'</code>: o preparador com escala e a logística de <code>CANDIDATOS</code>;</li>
          <li><code>'rf'</code>: o preparador sem escala e a floresta de <code>CANDIDATOS</code>;</li>
          <li><code>'hgb'</code>: <code>busca.best_estimator_</code>, que já é um pipeline.</li>
        </ul>
        <p>Depois crie:</p>
        <ul>
          <li>
            <strong><code>auc_ensemble</code></strong>: a média de <code>cross_val_score</code> em
            <code>X_treino[colunas_limpas]</code> e <code>y_treino</code>, com <code>cv=3</code> e
            <code>scoring='roc_auc'</code>;
          </li>
          <li>
            <strong><code>ganho_ensemble</code></strong>: essa nota menos a <code>auc</code> da logística em
            <code>ranking_limpo</code>.
          </li>
        </ul>
        <p>São três modelos para treinar, guardar e manter. O ganho paga a conta?</p>
        ${AVISO_DE_TEMPO}
      `,
      ...continuar(
        py`
          from sklearn.ensemble import VotingClassifier
        `,
        py`
          ensemble = VotingClassifier([
              ('log', make_pipeline(preparador(colunas_limpas, True), CANDIDATOS['logistica'][0])),
              ('rf', make_pipeline(preparador(colunas_limpas, False), CANDIDATOS['floresta'][0])),
              ('hgb', busca.best_estimator_),
          ], voting='soft')
          auc_ensemble = cross_val_score(
              ensemble, X_treino[colunas_limpas], y_treino, cv=3, scoring='roc_auc').mean()
          ganho_ensemble = auc_ensemble - auc_logistica
          print(f'ensemble: {auc_ensemble:.3f} | logística: {auc_logistica:.3f} | ganho: {ganho_ensemble:+.3f}')
        `,
      ),
      dica: "O VotingClassifier recebe uma lista de pares: ('log', make_pipeline(preparador(colunas_limpas, True), CANDIDATOS['logistica'][0])), ('rf', make_pipeline(preparador(colunas_limpas, False), CANDIDATOS['floresta'][0])) e ('hgb', busca.best_estimator_).",
      verificacao: py`
        ${REF}
        _checar('o ensemble tem 3 modelos com voto suave',
                lambda: len(ensemble.estimators) == 3 and ensemble.voting == 'soft')
        _checar('auc_ensemble é uma AUC plausível', lambda: 0.7 < auc_ensemble < 0.9)
        _checar('ganho_ensemble é ensemble − logística',
                lambda: _perto(ganho_ensemble, auc_ensemble - ranking_limpo.loc['logistica', 'auc']))
        _checar('auc_ensemble confere: chegou à nota esperada',
                lambda: _perto(auc_ensemble, ${medidas.ensemble}, 0.0015))
      `,
    },
    {
      titulo: 'A decisão: o simples que empata',
      enunciado: html`
        <p>
          O ranking diz quem ficou em primeiro, e não quem vai para produção. Use a regra de um desvio padrão: entre os
          modelos que estão a até um desvio do líder, fique com o mais simples. Crie:
        </p>
        <ul>
          <li>
            <strong><code>final</code></strong>: as linhas de <code>ranking_limpo</code> e mais uma, <code>ensemble</code>,
            em ordem decrescente de <code>auc</code>. A linha nova leva <code>auc_ensemble</code> e, como não guardamos o
            desvio dele, o <code>desvio</code> do líder de <code>ranking_limpo</code>;
          </li>
          <li>
            <strong><code>corte</code></strong>: a <code>auc</code> menos o <code>desvio</code> da primeira linha de
            <code>final</code>;
          </li>
          <li>
            <strong><code>escolhido</code></strong>: o primeiro nome de <code>ORDEM</code> cuja <code>auc</code> em
            <code>final</code> é maior ou igual ao corte;
          </li>
          <li>
            <strong><code>modelo_final</code></strong>: o pipeline de <code>preparador(colunas_limpas, True)</code> com
            <code>LogisticRegression(max_iter=500)</code>, ajustado em <code>X_treino[colunas_limpas]</code> e
            <code>y_treino</code>;
          </li>
          <li>
            <strong><code>auc_teste</code></strong>: a AUC das probabilidades da classe 1 que ele dá a
            <code>X_teste[colunas_limpas]</code>.
          </li>
        </ul>
        <p>
          A linha do boosting é a de antes da busca. Com a nota ajustada ele alcançaria o corte, mas a escolha seria a mesma.
        </p>
        <p>
          Só agora, com a escolha feita, o teste é aberto. Não se assuste se ele sair acima da validação: com 450 clientes,
          o erro padrão da AUC é de cerca de 0,02, e o acaso empurra para os dois lados.
        </p>
        ${AVISO_DE_TEMPO}
      `,
      ...continuar(
        py`
          # Do mais simples ao mais complexo
          ORDEM = ['baseline', 'logistica', 'knn', 'arvore', 'floresta', 'boosting', 'ensemble']
        `,
        py`
          linha = pd.DataFrame({'auc': auc_ensemble, 'desvio': ranking_limpo['desvio'].iloc[0]}, index=['ensemble'])
          final = pd.concat([ranking_limpo, linha]).sort_values('auc', ascending=False)
          corte = final['auc'].iloc[0] - final['desvio'].iloc[0]
          escolhido = next(nome for nome in ORDEM if final.loc[nome, 'auc'] >= corte)

          modelo_final = make_pipeline(preparador(colunas_limpas, True), LogisticRegression(max_iter=500))
          modelo_final.fit(X_treino[colunas_limpas], y_treino)
          auc_teste = roc_auc_score(y_teste, modelo_final.predict_proba(X_teste[colunas_limpas])[:, 1])

          print(final.round(3))
          print(f'corte: {corte:.3f} → escolhido: {escolhido}')
          print(f'validação {auc_logistica:.3f} | teste {auc_teste:.3f}')
          print(f"sem conferir, teríamos anunciado {ranking_bruto['auc'].max():.3f}")
        `,
      ),
      dica: "A linha nova é pd.DataFrame({'auc': ..., 'desvio': ...}, index=['ensemble']); junte-a ao ranking com pd.concat e ordene. O escolhido é next(nome for nome in ORDEM if final.loc[nome, 'auc'] >= corte).",
      verificacao: py`
        ${REF}
        from sklearn.metrics import roc_auc_score as _auc_de
        _checar('final tem 7 linhas, em ordem decrescente',
                lambda: len(final) == 7 and 'ensemble' in final.index and final['auc'].is_monotonic_decreasing)
        _checar('corte = líder − desvio do líder',
                lambda: _perto(corte, final['auc'].iloc[0] - final['desvio'].iloc[0]))
        _checar('escolhido é o mais simples acima do corte', lambda: escolhido == 'logistica')
        _checar('auc_teste é a AUC da logística sem o vazamento',
                lambda: _perto(auc_teste, _auc_de(_yte, modelo_final.predict_proba(_Xte[colunas_limpas])[:, 1]))
                and 0.75 < auc_teste < 0.9)
        _checar('final confere: as notas são as do ranking limpo e a do ensemble',
                lambda: np.allclose(final.loc[ranking_limpo.index, 'auc'], ranking_limpo['auc'], atol=0.001)
                and _perto(final.loc['ensemble', 'auc'], auc_ensemble, 0.001))
        _checar('auc_teste confere: é a nota do modelo ajustado só no treino',
                lambda: _perto(auc_teste, ${medidas.aucNoTeste}, 0.0008))
      `,
    },
  ],
});
