/*
 * Builds the theory page of a lesson on hyperparameter tuning as one HTML string, from the
 * definitions through search strategies, noise in the score and a worked example to a runnable
 * Python program. Measured results come in as plain data from the guided project and from the
 * lesson's own data module, pass through the number formatters, and land inside prose, formulas
 * and tables, with figures placed between them. The code keeps no state and changes none of the
 * data it reads. Much of the prose interprets the numbers beside it, so text and data have to
 * agree: new measurements can call for new sentences.
 */
import { comSinal, formatar, n3 } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/ajuste-hiperparametros';
import { foraDoProjeto, maiorDeK, quarentaBases, svm, vinteAmostras } from './dados';
import {
  figuraAninhada,
  figuraEscalas,
  figuraGradeDoExemplo,
  figuraGradeOuSorteio,
  figuraHalving,
  figuraPromessaEEntrega,
  figuraRuido,
} from './figuras';

/**
 * Gives gains the same signed form with 3 as the second argument, while plain scores go through
 * n3. It serves values read as "so much above something", such as sorte, the ganho fields and the
 * desvios * ruido column. A difference whose direction the sentence already states, like the lead
 * of depth 2 over the logistic model or the optimism of the worked example, uses n3 instead. A
 * gain that turned negative would keep its sign here, but the verbs around it ("ganhou", "rendeu")
 * would then contradict it.
 */
const mais = (valor: number) => comSinal(valor, 3);

/** A chance de ao menos um de n sorteios cair numa faixa de 5%. */
const acertarAFaixa = (n: number) => 1 - 0.95 ** n;

/**
 * Shown near the end of the page through codigo, and tied to the worked example: same data recipe,
 * same 4 × 4 grid, same five folds. The scores in its Python comments (0.75, 0.71, 0.72) are fixed
 * text, so changing a seed, the grid or the data recipe means updating them and the svm figures
 * together. The grid costs 16 × 5 = 80 fits plus one refit, and n_iter=16 gives the random search
 * that same budget. The nested part runs the whole search in each outer fold: 5 × 81 = 405 fits. A
 * backtick or a dollar sign before a brace would break the template literal.
 */
const PROGRAMA = py`
  import numpy as np
  from sklearn.datasets import make_classification
  from sklearn.model_selection import (
      GridSearchCV, RandomizedSearchCV, StratifiedKFold, cross_val_score, train_test_split)
  from sklearn.pipeline import Pipeline
  from sklearn.preprocessing import StandardScaler
  from sklearn.svm import SVC

  X, y = make_classification(
      n_samples=400, n_features=15, n_informative=4, n_redundant=2, flip_y=0.05,
      class_sep=1.2, n_clusters_per_class=3, random_state=0)
  X_treino, X_teste, y_treino, y_teste = train_test_split(
      X, y, test_size=0.25, stratify=y, random_state=0)

  modelo = Pipeline([('scaler', StandardScaler()), ('svc', SVC())])
  cv = StratifiedKFold(5, shuffle=True, random_state=0)

  # Grade: 16 combinações × 5 folds
  grade = {'svc__C': [0.1, 1, 10, 100], 'svc__gamma': [0.001, 0.01, 0.1, 1]}
  busca = GridSearchCV(modelo, grade, cv=cv, scoring='accuracy').fit(X_treino, y_treino)
  print(busca.best_params_, busca.best_score_)  # C 10, gamma 0.1: 0.75
  print(busca.score(X_teste, y_teste))          # o teste, uma vez só: 0.71

  # Busca aleatória, com o mesmo orçamento e em escala log
  rng = np.random.default_rng(0)
  candidatos = {'svc__C': 10 ** rng.uniform(-2, 3, 50),
                'svc__gamma': 10 ** rng.uniform(-4, 0, 50)}
  # Sem listas: loguniform(1e-2, 1e3), de scipy.stats, sorteia um valor novo a cada vez
  sorteio = RandomizedSearchCV(modelo, candidatos, n_iter=16, cv=cv, random_state=0)
  print(sorteio.fit(X_treino, y_treino).best_score_)

  # Validação aninhada: a busca inteira faz o papel de modelo
  interno = StratifiedKFold(5, shuffle=True, random_state=1)
  externo = StratifiedKFold(5, shuffle=True, random_state=2)
  notas = cross_val_score(GridSearchCV(modelo, grade, cv=interno), X_treino, y_treino, cv=externo)
  print(notas.mean())  # 0.72, contra o best_score_ de 0.75

  # Successive halving (compensa em bases bem maiores que esta)
  # from sklearn.experimental import enable_halving_search_cv
  # from sklearn.model_selection import HalvingGridSearchCV
  # halving = HalvingGridSearchCV(modelo, grade, factor=3, resource='n_samples', cv=cv, random_state=0)
  # print(halving.fit(X_treino, y_treino).best_params_)

  # Optuna: só no seu computador (pip install optuna). Conferido em dezembro de 2026.
  # import optuna
  # def objetivo(tentativa):
  #     modelo.set_params(svc__C=tentativa.suggest_float('C', 1e-2, 1e3, log=True),
  #                       svc__gamma=tentativa.suggest_float('gamma', 1e-4, 1, log=True))
  #     return cross_val_score(modelo, X_treino, y_treino, cv=cv).mean()
  # estudo = optuna.create_study(direction='maximize')  # o amostrador padrão é o TPE
  # estudo.optimize(objetivo, n_trials=40)
  # print(estudo.best_params, estudo.best_value)
`;

/**
 * Takes no input and rebuilds the whole string on each call, reading only module constants and
 * imported data. Interpolated figures follow the data, but many neighbours are typed by hand: the
 * 8 draws, the 3.000 subscribers, "3,600; ÷ 5", "71 acertos em 100", "(3 pontos)", the winning C =
 * 10 and γ = 0,1. After a new measurement, check these and the conclusions drawn from them, such
 * as depth 2 being an "empate" with the logistic model or the champion also being the simplest
 * configuration. Internal links are hash routes, so renaming a lesson's route means changing them
 * here too.
 */
export function teoria(): string {
  // The text relies on how these fields relate. porProfundidade is indexed by the depth itself, so
  // [6] and [2] mean depths 6 and 2, not positions in a ranking. ruido is presented as the
  // standard deviation of outrosFolds, and sorte as the highest of those five scores minus their
  // mean. empatadas has to hold the configurations above ajustado.validacao − ruido, because the
  // page prints that threshold right before listing them and uses the length as their count.
  // outrosFolds must not be empty: Math.min and Math.max over nothing give Infinity and -Infinity.
  const { padrao, logistica, ajustado, porProfundidade, outrosFolds, ruido, sorte, ganho, empatadas } =
    medidas;

  // Expressions run in reading order as the template is evaluated. The coverage formula yields
  // about 0.370 for n = 9, 0.512 for 14 and 0.954 for 60, which is why the prose can speak of 95%
  // with some 60 draws. In the score table, "as const" keeps each row a tuple, so the destructured
  // name stays a string and both scores stay numbers; without it they would widen to string |
  // number and no longer fit n3 by type. svm.externas.map(n3) also hands n3 the index and the
  // array, so n3 must not give meaning to a second argument.
  return html`
    <h2>O que é</h2>
    <p>
      Ao treinar uma árvore de decisão, o <code>fit</code> descobre que o melhor primeiro corte é "renda acima de R$ 4.200".
      Mas foi você quem disse, antes, que a árvore teria no máximo 5 níveis. São dois tipos de número:
    </p>
    <ul>
      <li>
        <strong>Parâmetros</strong> são aprendidos dos dados, durante o treino: os coeficientes de uma regressão, os pesos de
        uma rede, o corte de cada nó de uma árvore.
      </li>
      <li>
        <strong>Hiperparâmetros</strong> são escolhidos antes do treino e controlam como o modelo aprende: o k do k-NN, a
        profundidade máxima da árvore, o C e o gamma da SVM, a taxa de aprendizado, o alpha do Ridge.
      </li>
    </ul>
    ${tabela(
      ['Modelo', 'Parâmetros (o fit aprende)', 'Hiperparâmetros (você escolhe)'],
      [
        [
          'Regressão logística',
          'coeficientes e intercepto',
          '<code>C</code>, <code>penalty</code>, <code>max_iter</code>',
        ],
        [
          'Árvore de decisão',
          'a feature e o limiar de cada nó',
          '<code>max_depth</code>, <code>min_samples_leaf</code>',
        ],
        ['k-NN', 'nenhum: ele guarda os dados', '<code>k</code>, <code>weights</code>, a distância'],
        ['Rede neural', 'pesos e vieses', 'camadas, neurônios, taxa de aprendizado, <code>alpha</code>'],
      ],
    )}
    <p>
      Por que o <code>fit</code> não escolhe tudo? Porque ele só enxerga o treino, e no treino a árvore mais funda sempre
      ganha. Hiperparâmetros como <code>max_depth</code> e <code>C</code> são os botões da complexidade, os que levam do
      underfitting ao <a href="#/ml/overfitting/teoria">overfitting</a>.
    </p>
    <p>
      <strong>Ajustar</strong> é procurar a combinação de hiperparâmetros, ou configuração, que vai melhor em dados novos.
      Quem mede esse "melhor" é a <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a>, feita só no treino. O teste
      fica guardado até o fim. O <code>StratifiedKFold</code> e o <code>Pipeline</code> daquela lição aparecem aqui o tempo
      todo.
    </p>

    <h2>Intuição</h2>
    <p>
      Toda busca repete três gestos: escolhe uma configuração, mede a nota dela e anota. As estratégias diferem em como
      escolhem a próxima e em quanto gastam com cada uma.
    </p>

    <h3>Grid search: todas as combinações</h3>
    <p>
      Você lista 4 valores de C e 4 de gamma. A <strong>busca em grade</strong> (<code>GridSearchCV</code>) testa os 16
      pares, cada um com validação cruzada, e fica com o de maior média. Com 5 folds:
    </p>
    <div class="formula">
      treinos = (valores de H₁)<br>× (valores de H₂) × … × (folds)<br>4 × 4 × 5 = 80 (+ 1 treino final)
    </div>
    <p>
      Cada novo hiperparâmetro H multiplica a conta. Três, com 5 valores cada e 5 folds, já dão 5 × 5 × 5 × 5 = 625 treinos.
      A um minuto por treino, são mais de dez horas. A grade serve para 1 ou 2 hiperparâmetros e modelos rápidos.
    </p>

    <h3>Random search: sortear combinações</h3>
    <p>
      Na <strong>busca aleatória</strong> (<code>RandomizedSearchCV</code>), você dá uma distribuição para cada
      hiperparâmetro, e ela sorteia <code>n_iter</code> combinações. O custo é <code>n_iter</code> × folds. Você o escolhe, e
      ele não cresce com o número de hiperparâmetros.
    </p>
    <p>
      Parece desleixo, mas Bergstra e Bengio (2012) mostraram que, com o mesmo orçamento, o sorteio costuma achar um modelo
      igual ou melhor que o da grade. O motivo é que, na prática, <strong>poucos hiperparâmetros importam</strong>, e quais
      são eles muda de um problema para outro.
    </p>
    ${figuraGradeOuSorteio()}
    <p>
      Dos 9 testes da grade, só 3 dizem algo novo sobre o eixo que importa. No sorteio, os 9 dizem. A vantagem é de média: uma
      grade pode dar a sorte de cair na faixa, e um sorteio pode errá-la. No laboratório desta lição, mude o orçamento e a
      semente e veja quem ganha.
    </p>
    <p>
      <strong>Quantos sorteios bastam?</strong> Suponha que a faixa boa ocupa 5% do intervalo. Cada sorteio a acerta com
      probabilidade 0,05 e a erra com 0,95. A chance de pelo menos um acerto em n sorteios é 1 − (1 − 0,05)ⁿ:
    </p>
    <div class="formula">
      n = 9: 1 − 0,95⁹ = ${n3(acertarAFaixa(9))}<br>n = 14: 1 − 0,95¹⁴ = ${n3(acertarAFaixa(14))}<br>n = 60: 1 − 0,95⁶⁰ =
      ${n3(acertarAFaixa(60))}<br>para 95%: n ≥ ln(0,05) ÷ ln(0,95)<br>= −2,996 ÷ −0,0513 = 58,4 ⇒ 59 sorteios
    </div>
    <p>
      Com uns 60 sorteios, há 95% de chance de algum cair entre as 5% melhores configurações do espaço, seja qual for o número
      de hiperparâmetros. Uma grade de tamanho parecido, com apenas dois deles (7 × 7 = 49), testa só 7 valores de cada. A
      conta não promete o ótimo: num espaço mal escolhido, até as 5% melhores são ruins.
    </p>

    <h3>Escala log para learning rate, C e alpha</h3>
    <p>
      A taxa de aprendizado (<em>learning rate</em>), o C e o alpha regulam uma força, e agem por múltiplos. De 0,001 para
      0,01, a força muda dez vezes. De 10 para 100, também. De 90 para 100, quase nada.
    </p>
    <p>
      Sorteie C uniformemente entre 0,001 e 100, e <strong>90%</strong> dos valores caem entre 10 e 100. Só 1% fica abaixo de
      1, onde estão três das cinco ordens de grandeza. O remédio é a <strong>escala log</strong>: sortear o expoente. A
      distribuição que resulta se chama log-uniforme.
    </p>
    <div class="formula">
      sorteio: C = 10<sup>u</sup>,<br>com u uniforme em [−3; 2]<br>grade: 0,001; 0,01; 0,1; 1; 10; 100
    </div>
    ${figuraEscalas()}
    <p>
      Use a escala log para <code>C</code>, <code>gamma</code>, <code>alpha</code>, <code>learning_rate</code> e
      <code>lambda</code>. A linear serve para inteiros num intervalo curto, como <code>max_depth</code>,
      <code>n_estimators</code> e <code>k</code>, e para frações entre 0 e 1, como <code>subsample</code>.
    </p>

    <h3>Pipeline e os nomes etapa__param</h3>
    <p>
      Se você padroniza os dados antes da busca, a média e o desvio já viram os folds de validação. É um vazamento. Ponha a
      padronização, a seleção de features, a codificação e o modelo num <code>Pipeline</code>, e entregue o pipeline ao
      <code>GridSearchCV</code>. Assim, tudo é refeito em cada fold, só com o treino dele.
    </p>
    <p>
      Na grade, cada hiperparâmetro leva o nome da sua etapa e <strong>dois</strong> sublinhados: <code>svc__C</code>,
      <code>scaler__with_mean</code>, <code>pca__n_components</code>. Com isso, o preparo se ajusta junto com o modelo: a
      mesma busca escolhe o C e quantas componentes do PCA manter. Na dúvida, <code>modelo.get_params()</code> lista os
      nomes válidos.
    </p>

    <h3>Validação cruzada aninhada: por que o best_score_ é otimista</h3>
    <p>
      Dezesseis alunos igualmente bons fazem uma prova. O primeiro colocado tirou mais do que costuma tirar, e é pouco
      provável que repita a nota. O <code>best_score_</code> de uma grade 4 × 4 é esse primeiro colocado: a maior de 16 médias
      com ruído. Ele tende a ficar acima do valor real da configuração vencedora. Quanto mais combinações e menos dados, maior
      o exagero.
    </p>
    <p>
      A <strong>validação cruzada aninhada</strong> aplica uma segunda prova. Um laço externo separa um fold para teste. No
      que sobra, um laço interno roda a busca inteira. A configuração escolhida é então medida no fold separado, que não
      participou da escolha. E tudo se repete para cada fold externo.
    </p>
    ${figuraAninhada()}
    <p>
      Cada fold externo pode eleger uma configuração diferente, e isso não é um defeito. A média das notas externas avalia o
      <strong>procedimento</strong> de buscar e treinar, e não uma configuração. Ela serve para comparar procedimentos e para
      relatar uma nota honesta. O modelo final sai da busca comum, feita em todo o treino.
    </p>

    <h3>Otimização bayesiana e Optuna (nível conceitual)</h3>
    <p>
      A grade e o sorteio não aprendem com o que já viram. Se dez tentativas com gamma alto foram péssimas, eles fazem a
      décima primeira. A <strong>otimização bayesiana</strong> usa o histórico:
    </p>
    <ol>
      <li>
        Ajusta às tentativas já feitas um <strong>modelo substituto</strong>, em geral um processo gaussiano. Ele é barato e
        estima, para cada ponto não testado, a nota e a incerteza sobre ela.
      </li>
      <li>
        Escolhe o próximo ponto com uma <strong>função de aquisição</strong>, como a melhora esperada. Ela equilibra aproveitar
        (ir aonde a nota prevista é alta) e explorar (ir aonde a incerteza é grande).
      </li>
      <li>Treina de verdade nesse ponto, atualiza o substituto e repete.</li>
    </ol>
    <p>
      A biblioteca Optuna usa por padrão uma variante, o <strong>TPE</strong> (<em>Tree-structured Parzen Estimator</em>). Ele
      divide as tentativas em boas (as melhores 10% a 25%, conforme a implementação) e ruins. Estima a densidade dos valores
      em cada grupo, l(x) nas boas e g(x) nas ruins. E tenta em seguida um ponto em que l(x) ÷ g(x) é grande: comum entre as
      boas, raro entre as ruins. Se o seu treino informa notas parciais, o Optuna também faz <strong>poda</strong>: interrompe
      no meio as tentativas que estão abaixo da mediana das anteriores.
    </p>
    <p>
      Esse trabalho costuma compensar quando cada treino é caro e há mais de 4 ou 5 hiperparâmetros. Para modelos baratos, 60
      sorteios são difíceis de vencer.
    </p>

    <h3>Early stopping e successive halving</h3>
    <p>
      O número de épocas de uma rede e o de árvores de um <a href="#/ml/ensembles/teoria">boosting</a> dispensam busca. Ponha
      um teto alto e deixe o modelo escolher. A <strong>parada antecipada</strong> (<em>early stopping</em>) encerra o treino
      quando a nota de validação passa <code>n_iter_no_change</code> rodadas sem melhorar. No
      <code>HistGradientBoostingClassifier</code> e no <code>MLPClassifier</code>, use <code>early_stopping=True</code>. Com
      poucas linhas, a parte reservada para a validação faz falta, e é melhor <a href="#/ml/overfitting/teoria">escolher esse
      número por validação cruzada</a>.
    </p>
    <p>
      O <strong>successive halving</strong> leva a ideia de desistir cedo para a busca. É um torneio. Muitos candidatos treinam
      com pouco recurso, por exemplo poucas linhas. Só a melhor fração (1 ÷ fator) passa de fase e treina com mais. Com
      fator 3, e contando o custo em linhas treinadas:
    </p>
    <div class="formula">
      27 candidatos × 100 linhas → 9 × 300<br>→ 3 × 900 → 1 × 2.700<br>2.700 + 2.700 + 2.700 + 2.700 = 10.800<br>contra 27 ×
      2.700 = 72.900<br>(14,8% do custo)
    </div>
    ${figuraHalving()}
    <p>
      O scikit-learn traz o <code>HalvingGridSearchCV</code> e o <code>HalvingRandomSearchCV</code>. Ainda são experimentais,
      e pedem antes <code>from sklearn.experimental import enable_halving_search_cv</code>. A aposta é que poucos dados já
      bastam para reconhecer os piores. Ela falha quando o melhor modelo só se destaca com muitos dados: ele cai na primeira
      fase.
    </p>

    <h2>Quais hiperparâmetros importam</h2>
    <p>
      Um boosting tem uns vinte botões, e nem todos valem o esforço. Probst, Boulesteix e Bischl (2019) mediram, em 38 bases,
      quanto o ajuste de cada hiperparâmetro rende sobre o valor padrão. O ganho se concentra em poucos. Uma ordem prática:
    </p>
    ${tabela(
      ['Modelo', 'Ajuste primeiro', 'Depois, se sobrar orçamento'],
      [
        [
          'Boosting (HGB, XGBoost, LightGBM)',
          'a taxa de aprendizado junto com o número de árvores (ou a parada antecipada); a profundidade ou o número de folhas',
          'o mínimo de linhas por folha, a regularização L2, a amostragem de colunas',
        ],
        [
          'Random Forest',
          '<code>max_features</code>, <code>min_samples_leaf</code>',
          'o número de árvores (mais é melhor, até parar de ajudar)',
        ],
        ['SVM com kernel RBF', '<code>C</code> e <code>gamma</code>, juntos e em escala log', 'quase nada'],
        [
          'Logística, Ridge, Lasso',
          '<code>C</code> ou <code>alpha</code>, em escala log',
          'o tipo de penalidade',
        ],
        ['k-NN', 'o k e a escala das colunas', 'os pesos por distância'],
      ],
    )}
    <p>
      No projeto guiado, um provedor de internet tem 3.000 assinantes, e 15% deles cancelam. O modelo é o boosting do
      scikit-learn, o HGB, e a nota é a <a href="#/ml/avaliacao-classificacao/teoria">AUC</a>. Girar só a profundidade levou a
      nota de ${n3(porProfundidade[6])} (profundidade 6) a ${n3(porProfundidade[2])} (profundidade 2). O padrão, com até 31
      folhas por árvore, fica em ${n3(padrao.validacao)}: é complexo demais para tão poucos dados.
    </p>

    <h2>A régua balança</h2>
    <p>
      A nota da validação cruzada é uma estimativa, e tem ruído. No projeto, o mesmo modelo, nos mesmos dados, foi avaliado
      com 5 sorteios de folds. A AUC foi de ${n3(Math.min(...outrosFolds))} a ${n3(Math.max(...outrosFolds))}, com
      <strong>desvio padrão de ${n3(ruido)}</strong>.
    </p>
    ${figuraRuido()}
    <ul>
      <li>
        <strong>Uma diferença menor que esse desvio, sozinha, não diz nada.</strong> A profundidade 2 passou a regressão
        logística por ${n3(porProfundidade[2] - logistica.validacao)}. Isso é um empate.
      </li>
      <li>
        <strong>Compare nos mesmos folds.</strong> Uma divisão ruim tende a ser ruim para as duas configurações, e parte do
        ruído se cancela na diferença. Se puder, repita com outros sorteios (<code>RepeatedStratifiedKFold</code>).
      </li>
      <li>
        <strong>Com poucos dados ou uma classe rara, o ruído cresce.</strong> É mais um motivo para buscar em poucas
        dimensões, com poucos candidatos.
      </li>
    </ul>
    <p>
      E esse desvio é só uma parte da incerteza, porque os assinantes são sempre os mesmos. Como os dados são simulados,
      pudemos sortear outras 20 amostras de 3.000. De uma para outra, a nota da profundidade 2 variou com desvio de
      ${n3(vinteAmostras.desvioEntreAmostras)}, o dobro.
    </p>

    <h2>A maldição do vencedor, medida</h2>
    <p>
      Finja que aquelas 5 notas vieram de 5 configurações. Você escolheria a maior e anunciaria ${mais(sorte)} sobre a média.
      Seria pura sorte: o modelo é o mesmo. Essa é a <strong>maldição do vencedor</strong>. Quem escolhe o maior de vários
      números com ruído escolhe, junto, um ruído favorável.
    </p>
    <p>
      Para candidatos igualmente bons, com erros normais e independentes, a conta é exata. Veja quanto o vencedor exagera, em
      média:
    </p>
    ${tabela(
      ['Candidatos', 'Exagero, em desvios', `Com desvio de ${n3(ruido)}`],
      maiorDeK.map(({ k, desvios }) => [String(k), formatar(desvios), mais(desvios * ruido)]),
    )}
    <p>
      Agora, uma busca de verdade. No projeto, o melhor de 8 sorteios ganhou ${mais(ganho.validacao)} sobre o boosting padrão
      na validação. No mês seguinte, com 20.000 assinantes que a busca nunca viu, ganhou ${mais(ganho.mesSeguinte)}.
    </p>
    ${figuraPromessaEEntrega()}
    <p>
      É tentador pôr toda a diferença na conta da maldição, mas uma busca só não permite isso. Refizemos o projeto nas outras
      20 amostras. Em média, a busca prometeu ${mais(vinteAmostras.ganho.validacao)} e entregou
      ${mais(vinteAmostras.ganho.mesSeguinte)}. Entregou menos em ${vinteAmostras.ganho.vezesMenor} das 20. Numa segunda
      leva de 20, com as mesmas médias, em ${vinteAmostras.vezesMenorNaSegundaLeva}. Com só 8 candidatos, bem diferentes entre
      si, o exagero é pequeno, e o ruído muitas vezes o esconde. Ele pesa quando os candidatos são muitos e estão quase
      empatados, como na tabela. É o caso do <a href="#/ml/automl">AutoML</a>, que testa centenas.
    </p>
    <p class="destaque">
      Olhando só para a busca, você não sabe quanto da nota foi sorte. O número que vai para o relatório sai de dados que ela
      nunca viu: um teste reservado, um período posterior ou a validação aninhada.
    </p>

    <h2>A regra de um desvio padrão</h2>
    <p>
      Das 16 configurações que a grade e o sorteio testaram no projeto, ${empatadas.length} ficaram a menos de um desvio da
      melhor, isto é, acima de ${n3(ajustado.validacao)} − ${n3(ruido)} = ${n3(ajustado.validacao - ruido)}:
    </p>
    ${tabela(
      ['Profundidade', 'Mínimo por folha', 'AUC na validação'],
      empatadas.map(({ profundidade, folha, nota }) => [String(profundidade), String(folha), n3(nota)]),
    )}
    <p>
      A validação não sabe dizer qual delas é a melhor. Então desempate por outro critério:
      <strong>dentro da faixa, fique com a mais simples</strong>. Isso quer dizer árvores mais rasas, mais regularização,
      menos features. Ela costuma generalizar tão bem quanto a campeã e ser mais estável.
    </p>
    <p>
      Aqui, a mais simples era a própria campeã, de profundidade 2, com ${n3(ajustado.mesSeguinte)} no mês seguinte. Nas
      primeiras 20 amostras, aplicada aos 8 sorteios, a regra trocou de configuração ${vinteAmostras.regra.trocas} vezes. A AUC média no
      mês seguinte foi ${n3(vinteAmostras.regra.auc)} com ela e ${n3(vinteAmostras.ajustado)} sem ela. A simplicidade saiu de
      graça.
    </p>
    <p>
      A regra vem das árvores CART, de Breiman e colegas (1984). Nos livros, ela se chama regra de um erro padrão, e a faixa é
      o erro padrão da média dos folds. A ideia é a mesma: uma faixa do tamanho do ruído. No scikit-learn, ela cabe no
      parâmetro <code>refit</code> do <code>GridSearchCV</code>, que aceita uma função. A função recebe
      <code>cv_results_</code> e devolve o índice da configuração escolhida.
    </p>

    <h2>Quanto vale ajustar</h2>
    <p>Este é o placar do mês seguinte, em AUC. As duas últimas linhas são experimentos que fizemos à parte:</p>
    ${tabela(
      ['Modelo', 'Dados do projeto', 'Média de 20 amostras'],
      (
        [
          ['Boosting padrão', padrao.mesSeguinte, vinteAmostras.padrao],
          ['Logística padrão', logistica.mesSeguinte, vinteAmostras.logistica],
          ['<strong>Boosting ajustado</strong>', ajustado.mesSeguinte, vinteAmostras.ajustado],
          ['Boosting só com profundidade 2', foraDoProjeto.profundidade2, vinteAmostras.profundidade2],
          ['Logística com a feature idade²', foraDoProjeto.comQuadrado, vinteAmostras.comQuadrado],
        ] as const
      ).map(([modelo, aqui, media]) => [modelo, n3(aqui), n3(media)]),
    )}
    <p>
      No projeto, ajustar rendeu ${mais(ganho.mesSeguinte)} sobre o padrão do mesmo modelo. Sobre um modelo simples, sem ajuste
      nenhum, rendeu só ${mais(ganho.sobreLogistica)}, na conta com todas as casas.
    </p>
    <ul>
      <li>
        <strong>O ajuste conserta um padrão ruim para os seus dados.</strong> Aqui, eram árvores complexas demais para 3.000
        linhas. O grosso do ganho vem das primeiras tentativas: baixar a profundidade rendeu tanto quanto a busca com quatro
        botões.
      </li>
      <li>
        <strong>Outro modelo ou uma feature melhor costumam render mais que a terceira rodada de ajuste.</strong> Nesses dados,
        os mais jovens e os mais velhos cancelam mais. Uma coluna com a idade ao quadrado conta isso à logística, que passa o
        boosting ajustado em todas as 20 amostras. Nós conhecíamos o gerador; você chegaria lá com um gráfico de cancelamento
        por idade e a lição de <a href="#/ml/feature-engineering/teoria">feature engineering</a>.
      </li>
      <li>
        <strong>Relate cada ganho com o ruído ao lado.</strong> Diante de um desvio de ${n3(ruido)},
        ${mais(ganho.mesSeguinte)} é notícia. Já ${mais(ganho.sobreLogistica)} pede confirmação. Nas 20 amostras, o boosting
        ajustado sempre venceu o padrão. Da logística padrão, ganhou em ${vinteAmostras.vezesAcimaDaLogistica}: uma vantagem
        real, mas pequena.
      </li>
    </ul>

    <h2>Qual estratégia usar, por perguntas</h2>
    ${tabela(
      ['Pergunte', 'Se sim', 'Se não'],
      [
        [
          '<strong>1. Já mediu um modelo simples e o padrão?</strong>',
          'vá para a 2',
          'comece por eles: são a régua do ganho',
        ],
        [
          '<strong>2. São 1 ou 2 hiperparâmetros, e o modelo é rápido?</strong>',
          'grade, em escala log onde couber',
          'vá para a 3',
        ],
        [
          '<strong>3. O treino é caro (muitos dados, redes, boosting grande)?</strong>',
          'successive halving ou Optuna com poda; parada antecipada para árvores e épocas',
          'busca aleatória, com 30 a 60 sorteios',
        ],
        [
          '<strong>4. Várias configurações empataram dentro do ruído?</strong>',
          'regra de um desvio: a mais simples',
          'fique com a melhor',
        ],
        [
          '<strong>5. Vai relatar o desempenho?</strong>',
          'teste reservado, período posterior ou validação aninhada; nunca o <code>best_score_</code>',
          'siga para o próximo experimento',
        ],
      ],
    )}

    <h2>Armadilhas</h2>
    <ul>
      <li>
        <strong>Ajustar no teste.</strong> Você olha a nota do teste, volta aos botões e olha de novo. Pronto: o teste virou
        validação, e a nota dele ficou otimista. Escolha por validação cruzada no treino, e abra o teste uma vez.
      </li>
      <li>
        <strong>Espaço de busca estreito.</strong> Com C só entre 0,5 e 2, a busca devolve um vencedor do mesmo jeito. Ele é
        apenas o melhor de uma fatia, que pode ser toda ruim. Comece com várias ordens de grandeza.
      </li>
      <li>
        <strong>O melhor valor na borda.</strong> Se venceu o maior C da grade, o ótimo pode estar além dele. Estenda o
        intervalo para esse lado e repita. O bom sinal é um vencedor no meio, com notas piores dos dois lados.
      </li>
      <li>
        <strong>Perseguir diferenças dentro do ruído.</strong> Em bases pequenas, a média de 5 folds oscila facilmente de 1 a 4
        pontos percentuais. Uma vantagem de 0,3 ponto não significa nada. Dentro da margem, prefira o mais simples.
      </li>
      <li>
        <strong>Preparo fora do pipeline.</strong> Padronização, imputação e, principalmente, seleção de features, se ajustadas
        antes da validação cruzada, podem inflar a nota de todos os candidatos.
      </li>
      <li>
        <strong>Ajustar o que não importa.</strong> Cada botão a mais multiplica o custo da grade. Comece pelos poucos que
        regulam a complexidade: a profundidade, o C, o alpha.
      </li>
    </ul>

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Ajuste</strong> depois de ter um baseline e um pipeline sem vazamento. Antes disso, a busca otimiza um número
        em que não se pode confiar.
      </li>
      <li>
        <strong>Grade</strong> com 1 ou 2 hiperparâmetros e poucos valores. Faça uma busca grossa e, depois, uma fina na região
        boa.
      </li>
      <li>
        <strong>Busca aleatória</strong> como primeira escolha a partir de 3 hiperparâmetros: de 30 a 60 sorteios, com os que
        regulam força em escala log.
      </li>
      <li>
        <strong>Halving</strong> quando a base é grande e cada treino demora. <strong>Optuna</strong> para redes e boosting, com
        muitos hiperparâmetros e treino caro.
      </li>
      <li>
        <strong>Validação aninhada</strong> para relatar o desempenho esperado, ou comparar procedimentos, com poucos dados. Com
        milhões de linhas, o otimismo do <code>best_score_</code> costuma ser desprezível.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Troca o palpite por uma medida.</li>
          <li>Com os mesmos testes, o sorteio cobre muito mais valores que a grade.</li>
          <li>Com um pipeline, o preparo também se ajusta, sem vazamento.</li>
          <li>O halving e o Optuna cortam o custo dos modelos caros.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>O custo da grade se multiplica a cada hiperparâmetro.</li>
          <li>A melhor nota é otimista, e o ganho real muitas vezes é pequeno.</li>
          <li>Muitas combinações em poucos dados acabam se ajustando ao ruído da validação.</li>
          <li>O intervalo da busca ainda depende do seu julgamento.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Temos 400 linhas com 15 features: 300 para o treino e 100 para o teste. O modelo é um <code>Pipeline</code> com
      <code>StandardScaler</code> e <code>SVC</code>, uma <a href="#/ml/svm/teoria">SVM</a> com kernel RBF. A grade cruza C ∈
      {0,1; 1; 10; 100} com gamma ∈ {0,001; 0,01; 0,1; 1}. A nota é a acurácia, em cinco folds estratificados.
    </p>
    <div class="formula">
      treinos = 4 × 4 × 5 = 80<br>+ 1, do melhor par em todo o treino = 81
    </div>
    ${tabela(
      ['Passo', 'Conta', 'Resultado'],
      [
        ['Custo', '4 valores de C × 4 de γ × 5 folds', '80 treinos + 1 final'],
        [
          'Melhor par na validação',
          'a maior das 16 médias: C = 10, γ = 0,1 (C = 100 empata)',
          `<strong>${n3(svm.melhor.nota)}</strong>`,
        ],
        [
          'Aninhada: 5 notas externas',
          `${svm.externas.map(n3).join(' + ')} = 3,600; ÷ 5`,
          `<strong>${n3(svm.aninhada)}</strong>`,
        ],
        [
          'Otimismo',
          `${n3(svm.melhor.nota)} − ${n3(svm.aninhada)}`,
          `${n3(svm.melhor.nota - svm.aninhada)} (3 pontos)`,
        ],
        ['Teste final, uma vez', '71 acertos em 100', formatar(svm.teste)],
        ['Sem ajuste', 'a mesma validação cruzada, com o <code>SVC</code> padrão', n3(svm.semAjuste)],
      ],
    )}
    ${figuraGradeDoExemplo()}
    <p>
      Leia o mapa antes de olhar o vencedor. Com γ = 0,1, qualquer C de 1 a 100 dá entre 0,747 e 0,750. Com γ = 1, a nota cai
      para perto de 0,54. Um γ alto faz cada ponto influenciar só a sua vizinhança imediata: com C a partir de 1, o modelo
      acerta 100% do treino e, fora dele, quase chuta.
    </p>
    <p>
      A busca anunciou ${n3(svm.melhor.nota)}, mas o procedimento entrega ${n3(svm.aninhada)}, e o teste, com
      ${formatar(svm.teste)}, concorda. E não há ganho comprovado sobre o modelo sem ajuste. Os 0,02 entre
      ${n3(svm.melhor.nota)} e ${n3(svm.semAjuste)} cabem no desvio entre os folds, que vai de 0,02 a 0,04 nas melhores
      combinações. O padrão, C = 1 e γ = 1/15, já ficava perto do platô.
    </p>
    <p>
      Os 3 pontos de otimismo também têm ruído. Repetimos o exemplo em 40 bases do mesmo gerador. O <code>best_score_</code>
      ficou acima da nota aninhada em ${quarentaBases.vezesOtimista} delas, e o otimismo médio foi de
      ${n3(quarentaBases.otimismo)}, a metade. Na média, a busca entregou ${n3(quarentaBases.aninhada)}, e o <code>SVC</code>
      padrão, ${n3(quarentaBases.semAjuste)}. Quando o padrão já é bom, uma grade grossa pode até perder dele.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      Este programa refaz o exemplo resolvido. A grade, a busca aleatória e a validação aninhada vêm com o scikit-learn e rodam
      aqui no curso. O Optuna pede uma instalação que o Python do navegador não oferece, e por isso está comentado. Os
      exercícios usam só o scikit-learn e o numpy.
    </p>
    ${codigo(PROGRAMA)}
    <p class="destaque">
      Com <code>refit=True</code>, o padrão, a busca termina treinando a melhor configuração em todo o treino. Esse modelo fica
      em <code>best_estimator_</code>, pronto para ser avaliado, uma vez, no teste. Para ver todas as combinações, abra
      <code>pd.DataFrame(busca.cv_results_)</code> e leia <code>mean_test_score</code> junto com
      <code>std_test_score</code>. Apesar do nome, essas notas são dos folds de validação.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>O panorama:</strong> o capítulo de Feurer e Hutter, na lista de leituras, vai da grade à otimização bayesiana e
        às buscas que avaliam com pouco recurso.
      </li>
      <li>
        <strong>O que vale ajustar:</strong> o estudo de Probst, Boulesteix e Bischl, também na lista, traz o ganho de cada
        hiperparâmetro de seis algoritmos e sugere intervalos de busca.
      </li>
      <li>
        <strong>Busca com orçamento:</strong> o Hyperband, de Li e colegas, roda vários torneios de successive halving, dos mais
        apressados aos mais pacientes. O artigo de Akiba e colegas mostra como o Optuna combina o TPE com a poda.
      </li>
      <li>
        <strong>Seleção de modelos e a regra de um desvio:</strong> <em>An Introduction to Statistical Learning</em>, seção
        6.1.3, e <em>The Elements of Statistical Learning</em>, seção 7.10.
      </li>
      <li>
        <strong>Na prática:</strong> <em>Hands-On Machine Learning</em>, de Aurélien Géron. O capítulo 2 usa a grade e o sorteio
        num projeto inteiro, e o 10 trata do ajuste de redes neurais.
      </li>
    </ul>
  `;
}
