/*
 * Builds the lesson's theory page as HTML, mixing fixed prose with two tables and four figures
 * produced by code. The cuts, the parent's Gini and the winning cut come from the data module; the
 * small formatters here turn them into Portuguese-style numbers, and a row helper puts the winner
 * in bold. The smallest regression sum is worked out once at load, while the page itself is
 * assembled on each call of the exported function. Only those two tables and the parent's Gini
 * follow the data: the worked sums in the prose and the other table are typed in, so a change to
 * the data means editing them as well.
 */
import { formatar } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import { gini } from '../../../src/labs/math/modelos';
import { codigo, html, py } from '../../texto';
import { cortesDoDegrau, cortesPorIdade, giniDoPai, melhorCorte } from './dados';
import { figuraCortes, figuraDegraus, figuraExemplo, figuraRegressao } from './figuras';

/**
 * Prints an impurity or a gain, passing 3 as the precision, but writes an exact zero as a bare '0'
 * so that a pure node stands out in the table. For the child (0, 4) the Gini is 1 − (0² + 1²) = 0,
 * which takes the short form; the child (3, 1) gives 0,375 through the normal path. The test is
 * strict equality: a tiny nonzero remainder from floating-point arithmetic would not count as zero
 * and would go to the formatter instead.
 */
const f3 = (valor: number) => (valor === 0 ? '0' : formatar(valor, 3));
/** Só as casas que o número tem: 31, 23,5, 273,25. */
const curto = (valor: number) => valor.toLocaleString('pt-BR', { maximumFractionDigits: 2 });

/**
 * Lowest total of squares among the regression cuts, used to decide which row is bold. With y =
 * [10, 12, 11, 30, 32, 31], cutting after the third value leaves means 11 and 31 and a total of 2
 * + 2 = 4, the winner. Comparing with === needs no tolerance, since Math.min returns one of its
 * inputs unchanged. Cuts tied at the minimum would all be bold. An empty list would give Infinity,
 * which does no harm because there would be no rows to compare.
 */
const menorSoma = Math.min(...cortesDoDegrau.map((c) => c.sq));

/** Uma linha de tabela, em negrito quando é a do vencedor. */
const linhaDaTabela = (celulas: readonly string[], venceu: boolean) =>
  html`<tr>${celulas.map((c) => `<td>${venceu ? `<strong>${c}</strong>` : c}</td>`)}</tr>`;

/**
 * The age table marks its winner by identity, c === melhorCorte, so melhorCorte must be the very
 * object held in cortesPorIdade; an equal copy would leave no row bold. That row alone shows its
 * weighted Gini with 4 as the precision, because 4/8 · 0,375 + 4/8 · 0 = 0,1875 would lose a digit
 * at three, and the text below quotes it in full. Gain is derived per row: 0,46875 − 0,1875 =
 * 0,28125, shown as 0,281. Rows reach html as arrays without a join, and cells contain entities
 * such as &nbsp;, so both tables rely on html concatenating arrays and leaving markup unescaped.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Uma árvore de decisão é um modelo supervisionado que aprende uma sequência de perguntas de sim ou não sobre as
    features. A renda vai até 3.000? Tem dívidas? Cada resposta leva a outra pergunta, até chegar a uma conclusão. Ela
    serve para classificar (<code>DecisionTreeClassifier</code>) e para prever números
    (<code>DecisionTreeRegressor</code>).
  </p>
  <ul>
    <li><strong>Raiz:</strong> a primeira pergunta, a que mais separa os exemplos.</li>
    <li><strong>Nós internos:</strong> as perguntas seguintes.</li>
    <li>
      <strong>Folhas:</strong> as respostas. Na classificação, a classe da maioria; as proporções da folha viram o
      <code>predict_proba</code>. Na regressão, a média dos alvos.
    </li>
  </ul>
  <p>
    É um modelo transparente, ou de caixa branca: o caminho da raiz até a folha explica cada previsão. Isso conta muito
    em crédito, em saúde e no setor público, onde alguém tem o direito de perguntar por quê.
  </p>

  <h2>Intuição</h2>
  <p>
    Pense no jogo de adivinhar um personagem com perguntas de sim ou não. Uma boa pergunta divide os candidatos em grupos
    bem diferentes. A árvore faz o mesmo: testa todas as features e muitos limiares e fica com a divisão de filhos mais
    <strong>puros</strong>, isto é, com as classes menos misturadas. Depois repete em cada filho. Ela é gulosa: escolhe o
    melhor corte de um nó sem pensar nos próximos.
  </p>
  <p>
    Sem limites, a árvore só para quando cada folha é pura, às vezes com um exemplo só. Ela decora o treino e erra nos
    dados novos. Há dois jeitos de controlá-la:
  </p>
  <ul>
    <li>
      <strong>parar antes</strong> (pré-poda), com <code>max_depth</code>, <code>min_samples_split</code> ou
      <code>min_samples_leaf</code>;
    </li>
    <li><strong>cortar depois</strong> (pós-poda), com <code>ccp_alpha</code>.</li>
  </ul>

  <h2>Fórmula</h2>
  <p>Duas medidas dizem quanto um nó está misturado:</p>
  <div class="formula">Gini = 1 − Σ pᵢ²<br>entropia = −Σ pᵢ · log₂ pᵢ</div>
  <p>O ganho de uma divisão é quanto ela reduz essa impureza. Cada filho pesa conforme o seu tamanho:</p>
  <div class="formula">ganho = impureza(pai)<br>− Σ (nⱼ / n) · impureza(filhoⱼ)</div>
  <ul>
    <li><strong>pᵢ</strong> é a proporção da classe i no nó.</li>
    <li>Num nó puro, as duas medidas valem 0.</li>
    <li>Com duas classes meio a meio, o Gini é 0,5 e a entropia é 1. É o máximo de cada uma.</li>
    <li>
      O scikit-learn usa o Gini por padrão (<code>criterion='gini'</code>). Com <code>'entropy'</code>, o ganho se chama
      ganho de informação.
    </li>
    <li>Na regressão, o critério é a redução do erro quadrático.</li>
  </ul>

  <h2>Como a árvore acha o melhor corte</h2>
  <p>O algoritmo mais usado, CART, testa tudo. Em cada nó:</p>
  <ol>
    <li>Ordena os valores de cada feature.</li>
    <li>
      Toma como limiares candidatos os pontos médios entre valores vizinhos. Uma feature com n valores distintos dá n − 1
      candidatos.
    </li>
    <li>Calcula a impureza ponderada dos dois filhos de cada candidato.</li>
    <li>Fica com a feature e o limiar de menor impureza ponderada.</li>
  </ol>
  <p>
    Veja com oito clientes de uma loja. Os de 18, 22 e 29 anos não compraram; os de 25, 33, 38, 45 e 52 compraram. O Gini
    do pai é 1 − (3/8)² − (5/8)² = ${f3(giniDoPai)}. Na tabela, (3, 1) são 3 que não compraram e 1 que comprou:
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Idade</th>
        <th>Ganho</th>
        <th>Esq.</th>
        <th>Dir.</th>
        <th>Gini esq.</th>
        <th>Gini dir.</th>
        <th>Gini pond.</th>
      </tr>
    </thead>
    <tbody>
      ${cortesPorIdade.map((c) =>
        linhaDaTabela(
          [
            `≤&nbsp;${curto(c.limiar)}`,
            f3(giniDoPai - c.ponderado),
            `(${c.esquerda.join(',&nbsp;')})`,
            `(${c.direita.join(',&nbsp;')})`,
            f3(gini(c.esquerda)),
            f3(gini(c.direita)),
            c === melhorCorte ? formatar(c.ponderado, 4) : f3(c.ponderado),
          ],
          c === melhorCorte,
        ),
      )}
    </tbody>
  </table>
  <p>
    A conta da linha vencedora: à esquerda, 1 − (3/4)² − (1/4)² = 0,375; à direita, 0, porque todos compraram. A média
    ponderada é 4/8 · 0,375 + 4/8 · 0 = 0,1875, e o ganho, 0,469 − 0,1875 = 0,281.
  </p>
  ${figuraCortes()}
  <ul>
    <li>
      <strong>É rápido.</strong> Ordenar custa n·log n. Depois, uma passada com somas acumuladas avalia todos os limiares.
      Com p features, dá cerca de p·n·log n por nível da árvore: milhões de linhas treinam em pouco tempo.
    </li>
    <li>
      <strong>Guloso não é ótimo.</strong> Achar a melhor árvore possível é um problema NP-completo, como Hyafil e
      Rivest provaram em 1976: não se conhece um algoritmo que o resolva depressa em todos os casos. A escolha gulosa
      falha no exemplo clássico do XOR, em que a classe depende de duas features serem iguais ou diferentes: nenhum corte
      sozinho melhora a pureza, mas dois seguidos separam tudo.
    </li>
    <li>
      <strong>A escala não importa.</strong> Só conta a ordem dos valores. Não é preciso padronizar, e trocar a renda pelo
      logaritmo dela divide os exemplos de treino do mesmo jeito.
    </li>
  </ul>

  <h2>Por que Gini ou entropia, e não a taxa de erro?</h2>
  <p>
    Parece mais natural escolher o corte que erra menos, com a taxa de erro, 1 − (proporção da maioria). Mas ela enxerga
    pouco. Um nó tem 400 exemplos de cada classe, e há dois cortes possíveis. Estas são as médias ponderadas dos filhos:
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Corte</th>
        <th>Filhos</th>
        <th>Erro</th>
        <th>Gini</th>
        <th>Entropia</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>A</td>
        <td>(300, 100) e (100, 300)</td>
        <td>0,25</td>
        <td>0,375</td>
        <td>0,811</td>
      </tr>
      <tr>
        <td>B</td>
        <td>(200, 400) e (200, 0)</td>
        <td>0,25</td>
        <td><strong>0,333</strong></td>
        <td><strong>0,689</strong></td>
      </tr>
    </tbody>
  </table>
  <p>
    Pela taxa de erro, os dois empatam. O Gini e a entropia preferem B, e com razão: B já produz um nó puro, que não
    precisa de mais perguntas. A diferença está na forma das curvas. As duas são estritamente côncavas em p, e por isso
    premiam a pureza; a taxa de erro é feita de dois segmentos de reta. Ela volta a ser útil na hora de podar.
  </p>
  <p>
    <strong>Entropia e ganho de informação.</strong> Um nó com 5 bons e 5 maus pagadores tem entropia de 1 bit. Uma
    pergunta o divide em 4 × 1 e 1 × 4. Cada filho tem −0,8·log₂0,8 − 0,2·log₂0,2 = 0,722, e o ganho de informação é
    1 − 0,722 = 0,278 bit. Na maioria dos casos, Gini e entropia escolhem o mesmo corte; o Gini é um pouco mais rápido,
    porque não tem logaritmo. O algoritmo C4.5 usa a razão de ganho, que é o ganho dividido pela entropia da própria
    divisão, para não favorecer features com muitos valores.
  </p>

  <h2>Árvores de regressão</h2>
  <p>
    Quando o alvo é um número, a impureza do nó é a soma dos quadrados em volta da média, e a folha prevê essa média:
  </p>
  <div class="formula">SQ(nó) = Σ (yᵢ − ȳ<sub>nó</sub>)²<br>melhor corte: o menor<br>SQ(esquerda) + SQ(direita)</div>
  <p>Com x = [1, 2, 3, 4, 5, 6] e y = [10, 12, 11, 30, 32, 31], o pai tem SQ = 604:</p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Corte</th>
        <th>Média à esquerda</th>
        <th>Média à direita</th>
        <th>SQ esquerda + SQ direita</th>
      </tr>
    </thead>
    <tbody>
      ${cortesDoDegrau.map((c) =>
        linhaDaTabela(
          [`x ≤ ${curto(c.limiar)}`, curto(media(c.esquerda)), curto(media(c.direita)), curto(c.sq)],
          c.sq === menorSoma,
        ),
      )}
    </tbody>
  </table>
  <p>
    O 4 do melhor corte é a soma de seis desvios ao quadrado: 1 + 1 + 0 de um lado e 1 + 1 + 0 do outro. A previsão é uma
    <strong>escada</strong>, com duas consequências:
  </p>
  <ul>
    <li>
      <strong>A árvore não extrapola.</strong> Depois do último valor do treino, ela prevê para sempre a média da última
      folha. Se as vendas crescem todo ano, a árvore para no último degrau, e com ela tudo o que é feito de árvores, como
      random forest e gradient boosting. Tire a tendência antes, modelando a diferença ou a razão entre períodos, ou
      combine a árvore com um modelo linear.
    </li>
    <li>
      <strong>Profundidade é resolução.</strong> Com profundidade d, há até 2<sup>d</sup> degraus. Poucos perdem o padrão;
      muitos seguem o ruído.
    </li>
  </ul>
  ${figuraRegressao()}

  <h2>A fronteira em degraus</h2>
  <p>
    Cada corte compara uma feature com um limiar. Por isso, cada folha é um retângulo de lados paralelos aos eixos (com
    mais features, uma caixa de mais dimensões). Uma fronteira diagonal, que a regressão logística traça com uma reta,
    vira uma escada de muitas folhas.
  </p>
  ${figuraDegraus()}
  <p>
    Criar features ainda vale a pena com árvores. Uma razão, uma diferença ou uma combinação que capte a relação diagonal
    poupa muitos cortes.
  </p>

  <h2>Poda por custo-complexidade</h2>
  <p>
    Limitar <code>max_depth</code> é simples, mas pode parar cedo demais: um corte fraco agora pode abrir caminho para um
    excelente, como no XOR. CART faz o contrário. Deixa a árvore crescer inteira e poda depois, pondo um preço α em cada
    folha:
  </p>
  <div class="formula">R<sub>α</sub>(T) = R(T) + α·|T|<br>R(T): erro no treino<br>|T|: número de folhas</div>
  <p>O α efetivo de um nó t é o preço a partir do qual a subárvore dele deixa de compensar:</p>
  <div class="formula">α<sub>t</sub> = [R(t) − R(T<sub>t</sub>)] / (|T<sub>t</sub>| − 1)</div>
  <p>
    Um exemplo. Se um nó virasse folha, erraria 10% dos exemplos de treino. A subárvore embaixo dele tem 4 folhas e erra
    4%. Então α<sub>t</sub> = (0,10 − 0,04) / (4 − 1) = 0,02. Acima de 0,02, a subárvore dá lugar a uma folha.
  </p>
  <p>
    A poda corta primeiro o elo mais fraco, o nó de menor α<sub>t</sub>, recalcula e repete. Sai daí uma sequência de
    árvores cada vez menores. <code>cost_complexity_pruning_path</code> devolve os α dessa sequência; no lugar da taxa de
    erro, o scikit-learn mede R pela impureza das folhas. A validação cruzada escolhe o α, que vai em
    <code>ccp_alpha</code>. O livro do CART sugere a regra de um erro padrão: fique com a menor árvore cujo erro de
    validação esteja a até um erro padrão do mínimo.
  </p>

  <h2>Instabilidade, probabilidades e importâncias</h2>
  <ul>
    <li>
      <strong>Instabilidade.</strong> Quando dois cortes quase empatam no alto da árvore, poucas linhas trocadas mudam a
      raiz e tudo o que vem abaixo. Bagging e <a href="#/ml/random-forest/teoria">random forest</a> tiram a média de muitas
      árvores e reduzem essa variância.
    </li>
    <li>
      <strong>Probabilidades.</strong> <code>predict_proba</code> é a proporção da classe na folha. Folhas puras dão 0 ou
      1, e folhas pequenas, valores instáveis. Com <code>min_samples_leaf=1</code>, e sem limite de profundidade, todas as previsões são 0 ou 1:
      certezas. Antes de uma decisão baseada em custo, aumente <code>min_samples_leaf</code> e calibre as
      probabilidades (<code>CalibratedClassifierCV</code>).
    </li>
    <li>
      <strong>Importâncias.</strong> <code>feature_importances_</code> (MDI) soma os ganhos de impureza de cada feature,
      pesados pelo tamanho do nó. Ela é calculada no treino e favorece features com muitos valores distintos: um número de
      cadastro tem limiares de sobra para achar um corte por sorte. Prefira <code>permutation_importance</code> num
      conjunto de validação.
    </li>
    <li>
      <strong>Classes desbalanceadas.</strong> Numa árvore rasa, poucas folhas têm maioria da classe rara, e o modelo quase
      nunca a prevê. Use <code>class_weight='balanced'</code> ou
      <a href="#/ml/dados-desbalanceados/teoria">baixe o limiar</a>, e avalie pelo recall e pela PR-AUC.
    </li>
    <li>
      <strong>Valores ausentes e categorias.</strong> Desde o scikit-learn 1.3, as árvores aceitam <code>NaN</code>: em
      cada corte, os ausentes vão para o lado de maior ganho. As categorias precisam virar números. O one-hot funciona,
      mas espalha uma feature de muitas categorias por muitas colunas; ordinal encoding ou
      <a href="#/ml/feature-engineering/teoria">target encoding</a>, feito dentro
      da validação, costuma dar árvores menores.
    </li>
  </ul>

  <h2>Quando usar</h2>
  <ul>
    <li>O modelo precisa ser explicado com regras claras.</li>
    <li>Os dados misturam tipos de features, com relações não lineares e interações.</li>
    <li>
      Você vai combinar muitas: random forest e gradient boosting são feitos de árvores e costumam acertar bem mais que
      uma só.
    </li>
  </ul>
  <p class="destaque">
    Árvores não precisam de normalização: elas comparam uma feature de cada vez com um limiar.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Fácil de interpretar e de desenhar.</li>
        <li>Dispensa escalonamento.</li>
        <li>Capta relações não lineares e interações.</li>
        <li>Dá a importância de cada feature (<code>feature_importances_</code>).</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Sem poda, decora o treino com facilidade.</li>
        <li>É instável: poucas linhas podem mudar a árvore inteira.</li>
        <li>A fronteira é em degraus, paralela aos eixos.</li>
        <li>Sozinha, costuma perder para os conjuntos de árvores.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Um nó tem 10 clientes: 5 bons e 5 maus pagadores. A pergunta "renda ≤ 3.000?" manda 4 bons e 1 mau para a esquerda e 1
    bom e 4 maus para a direita. Quanto ela ganha?
  </p>
  <div class="formula">
    Gini = 1<br>− (soma dos quadrados das proporções)<br><br>ganho = Gini do pai<br>− média ponderada dos Gini dos filhos
  </div>
  <ol>
    <li><strong>Pai:</strong> 1 − (0,5² + 0,5²) = 0,5.</li>
    <li><strong>Cada filho:</strong> 1 − (0,8² + 0,2²) = 1 − 0,68 = 0,32.</li>
    <li><strong>Média ponderada:</strong> 5/10 · 0,32 + 5/10 · 0,32 = 0,32.</li>
    <li>
      <strong>Ganho:</strong> 0,5 − 0,32 = 0,18. Uma pergunta que separasse 5 × 0 e 0 × 5 ganharia 0,5, o máximo, e seria
      a escolhida.
    </li>
  </ol>
  ${figuraExemplo()}
  <p>Refaça este exemplo no laboratório da lição e teste outras divisões.</p>

  <h2>Como usar no scikit-learn</h2>
  ${codigo(py`
    import pandas as pd
    from sklearn.tree import DecisionTreeClassifier, export_text

    arvore = DecisionTreeClassifier(max_depth=4, min_samples_leaf=5, random_state=42)
    arvore.fit(X_treino, y_treino)
    print('treino:', arvore.score(X_treino, y_treino))
    print('teste:', arvore.score(X_teste, y_teste))

    # As regras, de cima para baixo
    print(export_text(arvore, feature_names=list(X_treino.columns)))

    importancias = pd.Series(arvore.feature_importances_, index=X_treino.columns)
    print(importancias.sort_values(ascending=False))
    print(arvore.get_depth(), 'níveis e', arvore.get_n_leaves(), 'folhas')

    # A raiz fica na posição 0
    print(X_treino.columns[arvore.tree_.feature[0]], '<=', arvore.tree_.threshold[0])
  `)}
  <p>Para podar, deixe a validação cruzada escolher o α. Depois, meça as importâncias fora do treino:</p>
  ${codigo(py`
    import numpy as np
    from sklearn.inspection import permutation_importance
    from sklearn.model_selection import cross_val_score

    livre = DecisionTreeClassifier(random_state=42)
    caminho = livre.cost_complexity_pruning_path(X_treino, y_treino)
    alphas = caminho.ccp_alphas[:-1]  # o último poda até a raiz

    notas = [
        cross_val_score(DecisionTreeClassifier(ccp_alpha=a, random_state=42), X_treino, y_treino, cv=5).mean()
        for a in alphas
    ]
    melhor = alphas[np.argmax(notas)]
    podada = DecisionTreeClassifier(ccp_alpha=melhor, random_state=42).fit(X_treino, y_treino)
    print(podada.get_n_leaves(), 'folhas')

    perm = permutation_importance(podada, X_val, y_val, n_repeats=10, random_state=42)
    print(pd.Series(perm.importances_mean, index=X_val.columns).sort_values(ascending=False))
  `)}

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>As famílias clássicas:</strong> CART faz cortes binários; ID3 e C4.5 abrem um ramo por categoria, e o C4.5
      usa a razão de ganho; CHAID decide com testes estatísticos quando parar. O capítulo 8 de
      <em>An Introduction to Statistical Learning</em> é um bom começo.
    </li>
    <li>
      <strong>Cortes substitutos</strong> (<em>surrogate splits</em>): a resposta do CART aos valores ausentes. Se falta a
      feature do corte, outra parecida decide. O pacote rpart, do R, os implementa, e a seção 9.2 de
      <em>The Elements of Statistical Learning</em> os explica.
    </li>
    <li>
      <strong>Árvores oblíquas e ótimas:</strong> as primeiras cortam por combinações lineares de features; as segundas
      procuram a melhor árvore inteira com programação inteira.
    </li>
    <li>
      <strong>A visão probabilística:</strong> uma árvore pode ser lida como uma mistura de modelos, em que as perguntas
      escolhem qual deles responde. Está no capítulo 14 de <em>Pattern Recognition and Machine Learning</em>.
    </li>
    <li>
      <strong>A continuação natural:</strong> bagging, random forest e <a href="#/ml/ensembles/teoria">boosting</a>, que trocam
      uma árvore por muitas. O curso
      <em>Florestas de decisão</em> segue por esse caminho.
    </li>
  </ul>
`;
