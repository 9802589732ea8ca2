/*
 * Builds the HTML theory page of a lesson on random forests, with its text in Portuguese. Fixed
 * prose is mixed with three kinds of live content: numbers worked out on the spot with
 * votoMajoritario and Math.exp, tables filled from the imported results of two experiments, and
 * figures returned by the imported figure functions. Numbers pass through formatar before they
 * enter the text, so computed values share one formatting path. Many sentences quote results typed
 * by hand, such as 0,765 or 0,002, and these don't follow the data: when a constant or an imported
 * table changes, the prose around it has to be checked too.
 */
import { formatar } from '../../../src/formato';
import { votoMajoritario } from '../../../src/labs/math/modelos';
import { codigo, html, py, tabela } from '../../texto';
import { importancias, sorteioDeFeatures } from './dados';
import { figuraErros, figuraPiso, figuraVotos } from './figuras';

/**
 * Fixes the precision at three decimals for the values the reader is meant to compare: e⁻¹, the
 * row of majority votes and both importance columns. Math.exp(-1) is 0.36788, so it comes out as
 * 0.368, the same figure the out-of-bag section quotes by hand. Fewer digits would hide what the
 * lesson discusses: the permutation importance of the continuous noise is quoted as 0,002 and
 * would vanish at two decimals. Other cells call formatar directly because they need another
 * precision, such as one decimal for the error of a tree and none for the percentage in the solved
 * example.
 */
const f3 = (valor: number) => formatar(valor, 3);

/** A chance de uma árvore acertar, nos exemplos de votação. */
const ACERTO = 0.65;
/**
 * Numbers of trees in the voting table. They are odd so that a majority exists in each column:
 * with an even B, a tie would be possible and the sum over k > B/2 would count it as a miss. The 1
 * gives the baseline, a lone tree at 0.65. The 5 is the case worked by hand below the table:
 * 0.3364 + 0.3124 + 0.1160 = 0.765. The 101 reaches the 99,9% quoted later, since about 65.65
 * trees are right on average and 51 are enough. Header and row both map over this list, so their
 * columns stay aligned.
 */
const florestas = [1, 5, 25, 101];

/**
 * A function, so tables and figures are built when it is called, not on import. Two table labels
 * depend on exact values in the imported data. The row with m === 10 is marked as bagging because
 * that regression has 10 features, so drawing 10 leaves no choice out. The row named 'ruído
 * contínuo' is put in bold cell by cell, after formatting; renaming it in the data would silently
 * drop the emphasis. The variance formula can be checked with σ² = 1, ρ = 0.5 and B = 100: 0.5 +
 * 0.5/100 = 0.505, already close to the floor of 0.5.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Uma random forest, ou floresta aleatória, treina muitas árvores de decisão diferentes e junta as respostas. Na
    classificação, tira a média das probabilidades das árvores, o que na prática é quase um voto. Na regressão, tira a
    média das previsões.
  </p>
  <p>
    Ela é um caso de <strong>bagging</strong> (<em>bootstrap aggregating</em>): treinar cada modelo numa amostra sorteada
    dos dados e combinar todos. A floresta acrescenta um ingrediente, o sorteio de features. Bagging, boosting e stacking
    voltam em <a href="#/ml/ensembles/teoria">uma lição só deles</a>.
  </p>

  <h2>Intuição</h2>
  <p>
    Uma árvore sozinha é instável e decora o treino: troque algumas linhas e ela muda. Isso é variância alta. Mas junte
    muitas árvores razoáveis que erram em lugares diferentes. Onde uma erra, a maioria acerta, e o voto cancela os erros.
    É a sabedoria das multidões, e o laboratório da lição deixa você vê-la funcionar.
  </p>
  <p>
    Cem cópias da mesma árvore não ajudariam em nada. As árvores precisam ser diferentes, isto é, pouco correlacionadas. A
    floresta consegue isso de dois jeitos:
  </p>
  <ol>
    <li>
      <strong>Bootstrap.</strong> Cada árvore treina numa amostra sorteada com reposição, do tamanho do treino. Algumas
      linhas se repetem, e cerca de 37% ficam de fora.
    </li>
    <li>
      <strong>Sorteio de features.</strong> Em cada corte, a árvore só pode escolher entre algumas features, sorteadas na
      hora. Quantas, <code>max_features</code> diz; na classificação, o padrão é a raiz quadrada do total. Assim, nem toda
      árvore começa pela mesma feature forte.
    </li>
  </ol>
  <p>
    As linhas que ficaram fora do bootstrap de uma árvore são <strong>out-of-bag</strong> (OOB) para ela. Como a árvore
    nunca as viu, elas servem para avaliar a floresta sem separar uma validação: <code>oob_score=True</code>.
  </p>

  <h2>Fórmula</h2>
  <p>Com B árvores:</p>
  <div class="formula">
    classificação: P(classe)<br>= média das probabilidades das árvores<br><br>regressão: ŷ = (1/B) · Σ ŷ<sub>b</sub>
  </div>
  <p>Num treino de n linhas, a chance de uma delas ficar fora de um bootstrap é:</p>
  <div class="formula">P(fora) = (1 − 1/n)ⁿ ≈ e⁻¹ ≈ ${f3(Math.exp(-1))}</div>
  <p>Cada sorteio deixa a linha de fora com chance 1 − 1/n, e são n sorteios.</p>

  <h2>Por que a média funciona: a variância de árvores correlacionadas</h2>
  <p>
    Imagine B árvores. A previsão de cada uma tem variância σ², e duas quaisquer têm correlação ρ. A variância da média
    delas é:
  </p>
  <div class="formula">Var((1/B) · Σ ŷ<sub>b</sub>) = ρ·σ² + (1 − ρ)·σ²/B</div>
  <p>
    A fórmula está na seção 15.2 de <em>The Elements of Statistical Learning</em>, e a conta é curta. A variância de uma
    soma junta B variâncias, que dão B·σ², e B·(B − 1) covariâncias, cada uma igual a ρ·σ². Divida tudo por B² e chegue a
    σ²/B + ρ·σ²·(B − 1)/B. Reagrupando, é a fórmula acima.
  </p>
  <ul>
    <li>
      <strong>O segundo termo cai com B.</strong> Somar árvores reduz a variância e não causa overfitting.
    </li>
    <li>
      <strong>O primeiro, ρ·σ², não depende de B.</strong> É um piso. Com σ² = 1 e ρ = 0,5, nenhuma quantidade de árvores
      leva a variância abaixo de 0,5. Com ρ = 0,2, o piso é 0,2.
    </li>
    <li>
      <strong>Depois de algumas centenas de árvores, só resta baixar ρ.</strong> É para isso que serve o sorteio de
      features.
    </li>
  </ul>
  ${figuraPiso()}

  <h2>O voto da maioria em números</h2>
  <p>
    Suponha que cada árvore acerte com probabilidade p, sem depender das outras. Com B ímpar, a chance de a maioria acertar
    é a soma das chances de haver mais de B/2 acertos, pela binomial:
  </p>
  <div class="formula">P(maioria certa)<br>= Σ<sub>k &gt; B/2</sub> C(B, k) · p<sup>k</sup> · (1 − p)<sup>B − k</sup></div>
  <p>Com árvores que acertam 65% das vezes:</p>
  ${tabela(
    ['B', ...florestas.map(String)],
    [
      [
        `Acerto da maioria (p = ${formatar(ACERTO)})`,
        ...florestas.map((B) => f3(votoMajoritario(B, ACERTO))),
      ],
    ],
  )}
  <p>Para B = 5, a maioria acerta com 3, 4 ou 5 árvores certas:</p>
  <div class="formula">
    C(5,3) · 0,65³ · 0,35²<br>+ C(5,4) · 0,65⁴ · 0,35 + 0,65⁵<br>= 0,3364 + 0,3124 + 0,1160 = 0,765
  </div>
  <p>
    Essa tabela é um teto. Árvores de verdade treinam nos mesmos dados e erram nos mesmos exemplos difíceis. Num
    experimento com 1.500 exemplos e 20 features, repetido em 20 sorteios, as árvores da floresta acertavam sozinhas 75% das vezes, em média. A
    floresta de 300 acertou 88%: bem melhor, mas longe dos 99,9% da independência.
  </p>

  <h2>O efeito do sorteio de features</h2>
  <p>
    <code>max_features</code>, que os livros chamam de m, regula um equilíbrio. Com m pequeno, cada árvore fica pior, mas
    menos parecida com as outras. Veja uma regressão com 10 features, só 5 delas úteis, e 200 árvores. A tabela traz, na média de 20 sorteios, quanto as
    previsões de duas árvores se correlacionam ao longo dos pontos de teste, e os erros quadráticos médios. Essa correlação inclui o
    sinal que as duas aprenderam: é bem maior que o ρ da fórmula, que compara duas árvores num ponto só, de um treino para outro.
    Mas as duas crescem com m.
  </p>
  ${tabela(
    ['m', 'Correlação no teste', 'Erro da árvore', 'Erro da floresta'],
    sorteioDeFeatures.map(({ m, correlacao, erroDaArvore, erroDaFloresta }) => [
      m === 10 ? '10 (bagging)' : String(m),
      formatar(correlacao),
      formatar(erroDaArvore, 1),
      formatar(erroDaFloresta),
    ]),
  )}
  <p>
    Com m = 1, as árvores são as menos correlacionadas, mas tão fracas que a floresta perde: muitas vezes, a única feature
    sorteada é inútil. De m = 4 em diante, o erro da floresta se estabiliza, porque árvores melhores compensam a correlação
    maior. Neste problema, de features fortes, até o bagging puro empata. Com muitas features correlacionadas, um m menor
    costuma ajudar um pouco. Na regressão, se uma feature domina as outras, ele pode atrapalhar.
  </p>
  <ul>
    <li>
      <strong>O que o livro recomenda.</strong> Com p features: na classificação, m = ⌊√p⌋ e folhas de 1 exemplo; na
      regressão, m = ⌊p/3⌋ e folhas de 5.
    </li>
    <li>
      <strong>Uma armadilha do scikit-learn.</strong> O padrão de <code>RandomForestClassifier</code> é
      <code>max_features='sqrt'</code>, mas o de <code>RandomForestRegressor</code> é <code>1.0</code>: todas as features.
      A floresta de regressão padrão é, na verdade, bagging. Teste <code>0.33</code> ou <code>'sqrt'</code>.
    </li>
    <li>
      <strong>Na classificação da seção anterior,</strong> o sorteio baixou a correlação entre as árvores de 0,53 (bagging)
      para 0,42, e o erro no teste, de 12,7% para 12,3%.
    </li>
  </ul>
  ${figuraErros()}

  <h2>Out-of-bag na prática</h2>
  <p>
    Cada linha fica fora de um bootstrap com probabilidade (1 − 1/n)ⁿ ≈ e⁻¹ ≈ 0,368. Portanto, ela é OOB em cerca de 37% das
    árvores: numa floresta de 300, umas 110 nunca a viram. A previsão OOB da linha é a média só dessas árvores. Compare as
    previsões OOB de todas as linhas com os rótulos e você tem uma estimativa do erro em dados novos, próxima da que a
    validação cruzada daria, sem separar validação nenhuma.
  </p>
  <ul>
    <li>
      <strong>Use pelo menos umas 100 árvores.</strong> Com poucas, algumas linhas não ficam de fora de nenhuma, e o
      scikit-learn avisa.
    </li>
    <li>
      <strong>As linhas precisam ser independentes.</strong> Se um cliente tem várias linhas, ou se os dados são uma série
      temporal, as árvores que avaliam uma linha treinaram com o mesmo cliente ou com o dia seguinte. O OOB sai otimista.
      Nesses casos, use <code>GroupKFold</code> ou uma validação temporal.
    </li>
    <li>
      <strong>Serve para escolher hiperparâmetros depressa.</strong> O número final ainda merece um teste separado.
    </li>
  </ul>

  <h2>Importância das features: impureza × permutação</h2>
  <p>
    O <code>feature_importances_</code> da floresta é a média das importâncias por impureza (MDI) das suas árvores. Herda,
    portanto, os vícios que você viu na lição de <a href="#/ml/arvore-decisao/teoria">árvore de decisão</a>. Para enxergá-los,
    treinamos uma floresta com 4 features
    de verdade e 2 colunas de puro acaso, uma contínua e uma binária. Estas são as médias de 10 sorteios:
  </p>
  ${tabela(
    ['Feature', 'MDI (treino)', 'Permutação (teste)'],
    importancias.map(({ feature, mdi, permutacao }) =>
      [feature, f3(mdi), f3(permutacao)].map((celula) =>
        feature === 'ruído contínuo' ? `<strong>${celula}</strong>` : celula,
      ),
    ),
  )}
  <p>
    Pelo MDI, o ruído contínuo parece quase tão importante quanto x3. Uma coluna com muitos valores distintos sempre acha, por
    sorte, algum corte que purifica o treino. O ruído binário só tem um corte possível e quase não aparece. A importância
    por permutação embaralha uma coluna e mede quanto a acurácia no teste cai. Para o ruído contínuo, quase nada: 0,002.
  </p>
  <ul>
    <li>
      <strong>Features correlacionadas dividem a importância.</strong> Pusemos nos dados uma cópia quase igual de x1. O MDI
      de x1 caiu de 0,139 para 0,099, e a cópia ficou com 0,103. Na permutação é pior: quando se embaralha uma, a outra
      compensa, e cada uma fica com um terço do que x1 tinha. Agrupe as features correlacionadas antes de interpretar, ou
      embaralhe o grupo inteiro de uma vez.
    </li>
    <li>
      <strong>A importância não diz a direção.</strong> Ela não conta se a renda alta aumenta ou diminui o risco. Para isso
      há os gráficos de dependência parcial e o SHAP, na lição de <a href="#/ml/explicabilidade/teoria">explicabilidade</a>.
    </li>
  </ul>

  <h2>Profundidade, probabilidades e custo</h2>
  <ul>
    <li>
      <strong>Árvores profundas são bem-vindas.</strong> Quase sem poda (<code>min_samples_leaf=1</code>), cada uma tem viés
      baixo e variância alta. A média cuida da variância, e a floresta fica praticamente com o viés de uma árvore profunda.
      Em dados muito ruidosos, folhas um pouco maiores (3 a 10) ou um <code>max_depth</code> ajudam.
    </li>
    <li>
      <strong>As probabilidades são comprimidas.</strong> Para a floresta dizer 0 ou 1, todas as árvores precisam concordar,
      o que raramente acontece. Um caso certamente positivo pode aparecer com 0,85. Para ordenar clientes, tudo bem. Para decidir
      pelo custo, calibre com <code>CalibratedClassifierCV</code>, no modo isotônico se houver muitos dados.
    </li>
    <li>
      <strong>Memória e tempo de resposta contam.</strong> Quinhentas árvores profundas em 1 milhão de linhas podem ocupar
      gigabytes e levar milissegundos por previsão. Limite <code>max_depth</code> ou <code>max_leaf_nodes</code>, e treine
      com <code>n_jobs=-1</code>.
    </li>
    <li>
      <strong>A floresta herda os traços da árvore.</strong> Não extrapola além do que viu no treino e não precisa de
      escalonamento.
    </li>
  </ul>

  <h2>Quando usar</h2>
  <ul>
    <li>Os dados são uma tabela. É um dos modelos mais fortes logo de saída, com pouco ajuste.</li>
    <li>Há relações não lineares e interações, e você quer resistência ao overfitting.</li>
    <li>Você quer uma ideia rápida de quais features importam.</li>
    <li>
      Os hiperparâmetros que mais contam:
      <ul>
        <li><code>n_estimators</code>: mais árvores dão mais estabilidade e demoram mais. Aumentar não causa overfitting;</li>
        <li><code>max_depth</code> e <code>min_samples_leaf</code>: o tamanho das árvores;</li>
        <li><code>max_features</code>: quantas features se sorteiam por corte;</li>
        <li>
          <code>class_weight='balanced'</code>: dá mais peso à classe rara. Com árvores profundas, não substitui o
          <a href="#/ml/dados-desbalanceados/teoria">ajuste do limiar</a>.
        </li>
      </ul>
    </li>
  </ul>
  <p class="destaque">
    Como as árvores, a floresta dispensa normalização. Ela costuma ganhar de uma árvore só, mas perde a interpretabilidade:
    ninguém lê as regras de centenas de árvores.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Ótimo desempenho com pouco ajuste.</li>
        <li>Resiste ao overfitting muito mais que uma árvore só.</li>
        <li>Avaliação OOB de graça.</li>
        <li>Treina as árvores em paralelo (<code>n_jobs=-1</code>).</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Menos interpretável que uma árvore.</li>
        <li>Mais lenta e pesada que um modelo linear.</li>
        <li>Na regressão, não extrapola além do treino.</li>
        <li>A importância por impureza pode favorecer features com muitos valores.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Uma floresta de 5 árvores avalia se um cliente vai cancelar o serviço, o chamado churn. As árvores dão as probabilidades
    0,9, 0,6, 0,4, 0,7 e 0,3. O que a floresta responde?
  </p>
  <ol>
    <li>
      <strong>Pelo voto simples,</strong> com limiar 0,5 em cada árvore: 3 dizem churn (0,9, 0,6 e 0,7) e 2 dizem não. Dá
      churn.
    </li>
    <li>
      <strong>Pela média,</strong> que é o que o scikit-learn faz: (0,9 + 0,6 + 0,4 + 0,7 + 0,3) / 5 = 2,9 / 5 = 0,58. Como
      0,58 ≥ 0,5, dá churn também.
    </li>
    <li>
      <strong>E com mais árvores?</strong> Se cada uma acertasse 65% das vezes, independente das outras, 25 árvores votando
      acertariam cerca de ${formatar(100 * votoMajoritario(25, ACERTO), 0)}%. Com árvores parecidas, bem menos.
    </li>
  </ol>
  ${figuraVotos()}

  <h2>Como usar no scikit-learn</h2>
  ${codigo(py`
    import pandas as pd
    from sklearn.ensemble import RandomForestClassifier

    floresta = RandomForestClassifier(
        n_estimators=300,         # quantas árvores
        max_features='sqrt',      # features sorteadas em cada corte
        min_samples_leaf=2,       # o menor tamanho de uma folha
        oob_score=True,           # avalia com as linhas fora do bootstrap
        class_weight='balanced',  # dá mais peso à classe rara
        random_state=42,
        n_jobs=-1,                # usa todos os núcleos
    )
    floresta.fit(X_treino, y_treino)
    print('OOB:', floresta.oob_score_)
    print('teste:', floresta.score(X_teste, y_teste))

    importancias = pd.Series(floresta.feature_importances_, index=X_treino.columns)
    print(importancias.sort_values(ascending=False).head(5))

    # A média das probabilidades das árvores
    probabilidades = floresta.predict_proba(X_teste)[:, 1]
  `)}
  <p>Importâncias mais confiáveis, uma floresta de regressão que sorteia features e probabilidades calibradas:</p>
  ${codigo(py`
    from sklearn.calibration import CalibratedClassifierCV
    from sklearn.ensemble import RandomForestRegressor
    from sklearn.inspection import permutation_importance

    perm = permutation_importance(floresta, X_val, y_val, n_repeats=10, random_state=42, n_jobs=-1)
    print(pd.Series(perm.importances_mean, index=X_val.columns).sort_values(ascending=False))

    regressao = RandomForestRegressor(
        n_estimators=500,
        max_features=0.33,  # o padrão, 1.0, seria bagging
        min_samples_leaf=5,
        oob_score=True,
        random_state=42,
        n_jobs=-1,
    )

    calibrada = CalibratedClassifierCV(floresta, method='isotonic', cv=5)
    calibrada.fit(X_treino, y_treino)
    probabilidades = calibrada.predict_proba(X_teste)[:, 1]
  `)}

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>A análise das florestas:</strong> o efeito de descorrelacionar as árvores, o viés e a floresta vista como um
      vizinho mais próximo que se adapta aos dados. Está no capítulo 15 de <em>The Elements of Statistical Learning</em>.
    </li>
    <li>
      <strong>Matriz de proximidade:</strong> dois exemplos são próximos quando caem na mesma folha em muitas árvores. Serve
      para agrupar, achar exemplos estranhos e preencher valores ausentes. Está no mesmo capítulo.
    </li>
    <li>
      <strong>Extra Trees</strong> (<code>ExtraTreesClassifier</code>): sorteia também os limiares. As árvores ficam ainda
      menos correlacionadas, e o treino, mais rápido. O guia do scikit-learn compara as duas.
    </li>
    <li>
      <strong>Florestas de quantis:</strong> guardam os valores de cada folha e devolvem percentis no lugar da média. Com
      eles se fazem intervalos de previsão.
    </li>
    <li>
      <strong>A origem:</strong> o artigo de Leo Breiman (2001) que apresentou o método é claro e vale a leitura. Para começar com mais
      calma, leia o capítulo 8 de <em>An Introduction to Statistical Learning</em> e o notebook do capítulo 7 de
      <em>Hands-On Machine Learning</em>.
    </li>
  </ul>
`;
