/*
 * Defines a three-stage project on the Titanic data: explore survival rates, fill the gaps, then
 * train and compare two classifiers. Python fragments kept in constants are reused between stages,
 * and juntar joins them into longer solutions. The stages share the same setup, which reads the
 * CSV anew, so none of them can count on the changes an earlier one made to df. That is why the
 * third solution repeats the filling step before it builds its features. The exercises and the
 * theory text end up in one exported object.
 */
import type { Desafio, Exercicio } from '../../src/tipos';
import { codigo, html, py } from '../texto';
import { juntar } from './montar';

/**
 * The three exercises use this same setup, and their solutions take df and pd from it without
 * importing anything for them. Renaming either one here breaks the statements, the templates and
 * the solutions together.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd
  df = pd.read_csv('/dados/titanic.csv')
`;

/**
 * transform returns one value per row, aligned with the index of df, so fillna can match each
 * missing age with the median of that passenger's own class and sex. A plain median() would give
 * one row per group, and its index would not line up with the passengers. The median skips missing
 * values: ages 20, missing and 40 in a group give 30, which fills the gap. Ages already known stay
 * as they are. mode() returns a Series, since several values can tie, and [0] takes the first one.
 */
const PREENCHER_FALTANTES = py`
  mediana_do_grupo = df.groupby(['Pclass', 'Sex'])['Age'].transform('median')
  df['Age'] = df['Age'].fillna(mediana_do_grupo)
  df['Embarked'] = df['Embarked'].fillna(df['Embarked'].mode()[0])
`;

/**
 * Stage 3 uses this block twice, at the top of the learner's template and at the top of the
 * solution, so both start from the same names. It must come first in each juntar list, because the
 * later code uses these names as soon as it runs.
 */
const IMPORTACOES = py`
  from sklearn.model_selection import train_test_split
  from sklearn.linear_model import LogisticRegression
  from sklearn.tree import DecisionTreeClassifier
  from sklearn.metrics import accuracy_score, f1_score
`;

/**
 * Stage 1 prints six lines: one overall rate, two for Sex and three for Pclass. groupby sorts its
 * keys, which puts female before male and 1 before 3, and the expected order relies on that. The
 * templates of stages 1 and 2 start with exploratory prints that the learner has to delete, since
 * the whole output is compared. Each casos list holds one empty case, so there is a single run
 * with nothing beyond the shared setup.
 */
const exercicios: Exercicio[] = [
  {
    id: 'tit-01',
    titulo: 'Etapa 1: explorando as taxas de sobrevivência',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Antes de modelar, entenda os dados. Quem sobreviveu mais: mulheres ou homens? A primeira classe ou a
        terceira?
      </p>
      <p>
        Imprima a taxa de sobrevivência (a média de <code>Survived</code>) com 3 casas decimais: primeiro a geral,
        depois a de cada valor de <code>Sex</code> e, por fim, a de cada valor de <code>Pclass</code>, na ordem em
        que o <code>groupby</code> os devolve. São seis linhas, com a chave e a taxa separadas por um espaço:
      </p>
      ${codigo(py`
        geral 0.xxx
        female 0.xxx
        male 0.xxx
        1 0.xxx
        2 0.xxx
        3 0.xxx
      `)}
      <p>
        Para cada linha, use <code>print(f'{chave} {taxa:.3f}')</code>. As duas linhas que já estão no editor servem
        para explorar: apague-as antes de enviar, porque toda a saída é comparada.
      </p>
      <p>
        <strong>Para pensar:</strong> o que os números dizem sobre a regra "mulheres primeiro"? E sobre a desigualdade
        entre as classes?
      </p>
    `,
    setup: SETUP,
    casos: [{}],
    tolerancia: null,
    template: py`
      print(df.head())  # só para ver os dados: apague antes de enviar
      df.info()  # só para ver os dados: apague antes de enviar
    `,
    dica: 'df["Survived"].mean() é a taxa geral. df.groupby("Sex")["Survived"].mean() é uma Series, que você percorre com .items().',
    solucao: py`
      print(f"geral {df['Survived'].mean():.3f}")
      for coluna in ['Sex', 'Pclass']:
          for chave, taxa in df.groupby(coluna)['Survived'].mean().items():
              print(f'{chave} {taxa:.3f}')
    `,
  },
  {
    id: 'tit-02',
    titulo: 'Etapa 2: tratando os dados faltantes',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A maioria dos modelos do scikit-learn não aceita valores faltantes. Das colunas que os modelos da próxima
        etapa usam, duas têm buracos. Preencha-as:
      </p>
      <ol>
        <li>
          <code>Age</code>: com a mediana da idade do grupo do passageiro, formado por <code>Pclass</code> e
          <code>Sex</code>. É melhor que a mediana de todos, porque na primeira classe as pessoas eram mais velhas. O
          <code>transform('median')</code> de um <code>groupby</code> devolve, para cada linha, a mediana do grupo
          dela.
        </li>
        <li><code>Embarked</code>: com a moda da coluna, o valor mais comum.</li>
      </ol>
      <p>Depois, imprima duas linhas:</p>
      <ul>
        <li>
          quantos valores ainda faltam em <code>Age</code> e em <code>Embarked</code>, separados por um espaço. Deve
          dar <code>0 0</code>;
        </li>
        <li>a média de <code>Age</code> depois do tratamento, com 2 casas decimais.</li>
      </ul>
      <p>Apague do editor a linha que conta os faltantes antes de enviar.</p>
    `,
    setup: SETUP,
    casos: [{}],
    tolerancia: null,
    template: 'print(df.isna().sum())  # só para ver os dados: apague antes de enviar',
    dica: 'Passe ao fillna de Age o resultado de df.groupby(["Pclass", "Sex"])["Age"].transform("median"). A moda é df["Embarked"].mode()[0].',
    solucao: juntar([
      PREENCHER_FALTANTES,
      py`
        print(df['Age'].isna().sum(), df['Embarked'].isna().sum())
        print(f"{df['Age'].mean():.2f}")
      `,
    ]),
  },
  {
    id: 'tit-03',
    titulo: 'Etapa 3: treinando e comparando modelos',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Agora, dois modelos: uma regressão logística e uma árvore de decisão. Siga estes passos nesta ordem, para que
        os números batam:
      </p>
      <ol>
        <li>Trate <code>Age</code> e <code>Embarked</code> como na etapa 2. O <code>df</code> chega cru de novo.</li>
        <li>Troque <code>Sex</code> por um número: <code>male</code> vira 0 e <code>female</code> vira 1.</li>
        <li>
          <code>X</code> tem as colunas <code>Pclass</code>, <code>Sex</code>, <code>Age</code>, <code>SibSp</code>,
          <code>Parch</code>, <code>Fare</code> e <code>Embarked</code>, nesta ordem. Passe-o por
          <code>pd.get_dummies(X, columns=['Embarked'], drop_first=True)</code>. <code>y</code> é
          <code>Survived</code>.
        </li>
        <li>
          Divida com <code>train_test_split(X, y, test_size=0.2, random_state=42, stratify=y)</code>.
        </li>
        <li>
          Treine <code>LogisticRegression(max_iter=1000)</code> e
          <code>DecisionTreeClassifier(max_depth=4, random_state=42)</code>.
        </li>
        <li>
          Imprima uma linha por modelo, com o nome, a acurácia e o F1 no teste, com 3 casas decimais. Na última linha,
          imprima o nome do modelo com o maior F1.
        </li>
      </ol>
      ${codigo(py`
        LogisticRegression 0.xxx 0.xxx
        DecisionTree 0.xxx 0.xxx
        nome do vencedor
      `)}
      <p>
        <strong>Para pensar depois:</strong> olhe o <code>feature_importances_</code> da árvore. Que features pesaram
        mais? Lembre que essa medida
        <a href="#/ml/explicabilidade/teoria">favorece colunas com muitos valores</a>, como <code>Fare</code> e
        <code>Age</code>.
      </p>
      <p>
        Para ser curto, este desafio toma três atalhos: calcula as medianas antes de dividir, escolhe o vencedor
        pelo teste e usa <code>drop_first</code>, que esses dois modelos dispensam. A
        <a href="#/receita">Receita de projeto</a> mostra o caminho sem eles.
      </p>
    `,
    setup: SETUP,
    casos: [{}],
    tolerancia: 0.001,
    template: juntar([IMPORTACOES, '# 1) trate os dados  2) monte X e y  3) divida  4) treine e compare']),
    dica: 'Guarde os resultados num dicionário do nome para (acurácia, F1). O vencedor é max(resultados, key=lambda nome: resultados[nome][1]).',
    solucao: juntar([
      IMPORTACOES,
      PREENCHER_FALTANTES,
      py`
        df['Sex'] = df['Sex'].map({'male': 0, 'female': 1})
        X = df[['Pclass', 'Sex', 'Age', 'SibSp', 'Parch', 'Fare', 'Embarked']]
        X = pd.get_dummies(X, columns=['Embarked'], drop_first=True)
        y = df['Survived']
        X_train, X_test, y_train, y_test = train_test_split(
            X, y, test_size=0.2, random_state=42, stratify=y)

        modelos = {
            'LogisticRegression': LogisticRegression(max_iter=1000),
            'DecisionTree': DecisionTreeClassifier(max_depth=4, random_state=42),
        }
        resultados = {}
        for nome, modelo in modelos.items():
            pred = modelo.fit(X_train, y_train).predict(X_test)
            acuracia, f1 = accuracy_score(y_test, pred), f1_score(y_test, pred)
            resultados[nome] = acuracia, f1
            print(f'{nome} {acuracia:.3f} {f1:.3f}')
        print(max(resultados, key=lambda nome: resultados[nome][1]))
      `,
    ]),
  },
];

/**
 * The path shown to the learner repeats the one in SETUP, and the three steps listed at the end
 * mirror the three entries of exercicios, so they have to change together. Cabin has gaps too, but
 * it needs no filling because stage 3 selects its seven columns by name and leaves Cabin out.
 */
const teoria = html`
  <p>
    <strong>Contexto:</strong> você entrou para a equipe de dados de um museu que prepara uma exposição interativa
    sobre o Titanic. O museu quer um modelo que estime, a partir dos dados de um passageiro, se ele
    <strong>sobreviveria</strong>, e quer entender <em>quais fatores pesaram mais</em>. É o conjunto de dados mais
    clássico do machine learning, aqui como um projeto completo em 3 etapas.
  </p>
  <p>
    Em todas as etapas, <code>df</code> já vem carregado com <code>pd.read_csv('/dados/titanic.csv')</code>: são 891
    passageiros.
  </p>
  <table>
    <tr><th>Coluna</th><th>Significado</th></tr>
    <tr><td><code>Survived</code></td><td>O alvo: 1 = sobreviveu, 0 = não</td></tr>
    <tr><td><code>Pclass</code></td><td>Classe da passagem (1ª, 2ª ou 3ª)</td></tr>
    <tr><td><code>Sex</code></td><td><code>male</code> (homem) ou <code>female</code> (mulher)</td></tr>
    <tr><td><code>Age</code></td><td>Idade (<strong>tem valores faltantes</strong>)</td></tr>
    <tr>
      <td><code>SibSp</code> / <code>Parch</code></td>
      <td>Número de irmãos ou cônjuges / de pais ou filhos a bordo</td>
    </tr>
    <tr><td><code>Fare</code></td><td>Preço pago pela passagem</td></tr>
    <tr><td><code>Embarked</code></td><td>Porto de embarque: C, Q ou S (faltam 2 valores)</td></tr>
    <tr>
      <td><code>Name</code>, <code>Ticket</code>, <code>Cabin</code></td>
      <td>Textos que não usamos aqui (<code>Cabin</code> está quase toda vazia)</td>
    </tr>
  </table>
  <p>
    <strong>Etapas:</strong> 1) explorar os dados (EDA); 2) limpar e tratar os valores faltantes; 3) treinar e
    comparar modelos.
  </p>
`;

/**
 * teoria and exercicios are passed by shorthand, so those constants must keep the names of the
 * Desafio fields. The stages appear in the array in the order in which the statements refer to one
 * another.
 */
const desafio: Desafio = {
  id: 'titanic',
  titulo: 'Titanic: quem sobreviveria?',
  grupo: 'Desafios',
  labs: [],
  teoria,
  exercicios,
};

export default desafio;
