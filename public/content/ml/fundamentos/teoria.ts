/*
 * Builds the theory page of an introductory machine learning lesson as one large HTML template.
 * Two sources of numbers feed it: measurements imported from the guided project, and a four-price
 * example worked out here when the module loads. Both are ready before `teoria` is called, and the
 * call places them in the prose and tables through the formatting helpers, next to the figures and
 * a Python listing. Much of the surrounding prose states conclusions or repeats results as plain
 * text, so a change to the measurements or to the prices needs a matching read of the sentences
 * around them.
 */
import { inteiro, n2, n3, n4, porcento } from '../../../src/formato';
import { media, soma } from '../../../src/labs/math/comum';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/fundamentos';
import { figuraCrisp, figuraImobiliaria, figuraLaudos, figuraLimite, figuraMapa } from './figuras';

/**
 * These values are read once, at module load, and the text relies on how they compare as well as
 * on their size. The prose says boosting lost to logistic regression, so `logLoss.boosting` has to
 * stay above `logLoss.logistica`; it also says swapping algorithms would gain almost nothing,
 * which needs `auc.logistica` close to `auc.bayes`. `testes` is a list that becomes one table row
 * per entry, and the paragraph after it speaks of a test with 200 pieces. `adversarial.forno` and
 * `adversarial.argila` are plain numbers, unlike the `forno` and `argila` objects, which carry
 * `auc`, `teto`, `previstos` and `reais`.
 */
const { logLoss, auc, testes, forno, argila, adversarial } = medidas;

/** Quatro preços, em R$ mil, e o erro de responder sempre o mesmo palpite. */
const PRECOS = [300, 400, 500, 1200];
/**
 * Returns the guess together with its absolute errors, one per price and in the order of `PRECOS`,
 * which lets the table match them by index. The mean guess is 2400 ÷ 4 = 600, with errors 300,
 * 200, 100 and 600: sum 1200, MAE 300. The median guess is 450, with errors 150, 50, 50 and 750:
 * sum 1000, MAE 250. The median is written as the midpoint of 400 and 500, so it does not follow
 * changes to `PRECOS`. The formula comparing a model of MAE 240 with both baselines also has 300
 * and 250 typed in.
 */
const errosDe = (palpite: number) => ({ palpite, erros: PRECOS.map((preco) => Math.abs(preco - palpite)) });
const daMedia = errosDe(media(PRECOS));
const daMediana = errosDe((400 + 500) / 2);

/**
 * Listing shown to the reader near the end of the page, kept in step with the worked example
 * there: the same `area`, `quartos`, `idade` and `preco` columns, and `test_size=0.2`, which turns
 * 1,000 properties into 800 for training and 200 for testing. The dummy comes first in the loop,
 * so the baseline error prints before the regression error, and both are measured on the same
 * split, without which the two MAEs could not be compared. It uses `strategy='mean'` although MAE
 * favours the median, because the text says the prices in that example are symmetric and the two
 * coincide.
 */
const EM_PYTHON = py`
  from sklearn.dummy import DummyRegressor
  from sklearn.linear_model import LinearRegression
  from sklearn.metrics import mean_absolute_error
  from sklearn.model_selection import train_test_split

  # df tem um imóvel vendido por linha
  X = df[['area', 'quartos', 'idade']]
  y = df['preco']
  X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.2, random_state=42)

  for modelo in [DummyRegressor(strategy='mean'), LinearRegression()]:
      modelo.fit(X_treino, y_treino)        # aprende com o treino
      previsoes = modelo.predict(X_teste)   # responde sobre o que nunca viu
      print(modelo, mean_absolute_error(y_teste, previsoes))
`;

/**
 * Takes no arguments and builds the page on each call, running the figure functions again while
 * reusing the numbers computed at load. Repeated rows come from `map` calls that return nested
 * `html` fragments. In the four-price table, `erros[i]!` is sound because each `erros` array was
 * mapped from `PRECOS` and has its length. The later three-house table computes |300 − 400| = 100,
 * |500 − 400| = 100 and |485 − 400| = 85, but the line below it, (100 + 100 + 85) ÷ 3 = 95, is
 * fixed text, as is the 68% gain derived from it, so edit them together.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Quanto vale uma casa? Você poderia escrever a regra à mão: R$ 5 mil por metro quadrado, mais R$ 40 mil por quarto, menos um
    desconto se ela for velha. Mas de onde saem esses números? E o que fazer com a casa que fica ao lado do metrô?
  </p>
  <p>
    No <strong>machine learning</strong>, ou aprendizado de máquina, ninguém escreve a regra. Você mostra ao computador milhares de
    casas vendidas, cada uma com o seu preço, e ele procura o padrão que liga uma coisa à outra. O resultado é um
    <strong>modelo</strong>: um programa que recebe uma casa nova e responde um preço.
  </p>
  <p>
    A troca vale a pena quando há muitos exemplos e a regra é difícil de escrever. Para calcular um imposto, a regra já está na
    lei: escreva-a.
  </p>

  <h2>ML × IA × Estatística</h2>
  <p>
    <strong>Inteligência artificial</strong> é o campo mais amplo: qualquer programa que faz algo que parece pedir inteligência. Um
    jogo de xadrez que examina milhões de jogadas é IA, e um sistema com mil regras escritas por médicos também. Nenhum dos dois
    precisa aprender com dados.
  </p>
  <p>
    <strong>Machine learning</strong> é a parte da IA que aprende com dados. <strong>Deep learning</strong> é a parte do machine
    learning que usa redes neurais de muitas camadas.
  </p>
  <p>
    A <strong>estatística</strong> também aprende com dados, e muitos modelos são os mesmos. O que muda é a pergunta:
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <td></td>
        <th>Estatística</th>
        <th>Machine learning</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <th>Pergunta principal</th>
        <td>O que explica isto, e com que certeza?</td>
        <td>Quanto o modelo acerta em dados novos?</td>
      </tr>
      <tr>
        <th>Como avalia</th>
        <td>Testes de hipótese, p-valores e intervalos</td>
        <td>Desempenho em dados de teste</td>
      </tr>
      <tr>
        <th>Modelos</th>
        <td>Simples, com suposições declaradas</td>
        <td>Também caixas-pretas, se previrem melhor</td>
      </tr>
    </tbody>
  </table>
  <p class="destaque">
    Deep learning ⊂ machine learning ⊂ inteligência artificial. A estatística se concentra em inferir; o machine learning, em
    prever.
  </p>

  <h2>Intuição</h2>
  <p>
    Diante de um problema, a primeira pergunta é: <strong>os dados já trazem a resposta?</strong> Se cada casa do histórico tem o
    preço da venda, trazem. Se você só tem a lista de compras de cada cliente e quer descobrir que tipos de cliente existem, não.
    Dessa pergunta saem os grandes ramos do mapa:
  </p>
  ${figuraMapa()}
  <p>O mesmo mapa, com um exemplo de cada tarefa e o caminho para as lições:</p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Família</th>
        <th>Tarefa</th>
        <th>Pergunta</th>
        <th>Exemplo</th>
        <th>Modelos</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td rowspan="2">Supervisionado</td>
        <td>Regressão</td>
        <td>Quanto?</td>
        <td>O preço de uma casa</td>
        <td>
          <a href="#/ml/regressao-linear">regressão&nbsp;linear</a>,
          <a href="#/ml/arvore-decisao">árvore</a>,&nbsp;<a href="#/ml/random-forest">random&nbsp;forest</a>,
          <a href="#/ml/knn">k-NN</a>,&nbsp;<a href="#/ml/svm">SVR</a>,&nbsp;<a href="#/ml/ensembles">boosting</a>,
          <a href="#/ml/redes-neurais">rede&nbsp;neural</a>
        </td>
      </tr>
      <tr>
        <td>Classificação</td>
        <td>De que tipo?</td>
        <td>Um e-mail é spam ou não</td>
        <td>
          <a href="#/ml/regressao-logistica">regressão logística</a> e as mesmas seis: árvore, random forest, k-NN, SVM, boosting e
          rede neural
        </td>
      </tr>
      <tr>
        <td rowspan="4">Não supervisionado</td>
        <td>Agrupamento</td>
        <td>Quem se parece com quem?</td>
        <td>Tipos de cliente de uma loja</td>
        <td>
          <a href="#/ml/k-means">K-Means</a>, <a href="#/ml/dbscan">DBSCAN</a>,
          <a href="#/ml/clustering-hierarquico">hierárquico</a>
        </td>
      </tr>
      <tr>
        <td>Redução de dimensão</td>
        <td>Dá para resumir as colunas?</td>
        <td>Cem perguntas de um questionário em dois eixos</td>
        <td><a href="#/ml/pca">PCA, t-SNE, UMAP</a></td>
      </tr>
      <tr>
        <td>Detecção de anomalias</td>
        <td>O que foge do normal?</td>
        <td>Uma bomba que começa a vibrar diferente</td>
        <td><a href="#/ml/deteccao-anomalias">Isolation Forest, LOF, z-score, IQR</a></td>
      </tr>
      <tr>
        <td>Regras de associação</td>
        <td>O que vem junto?</td>
        <td>Quem leva carvão leva também pão de alho</td>
        <td><a href="#/ml/regras-associacao">Apriori, FP-Growth</a></td>
      </tr>
      <tr>
        <td>Por reforço</td>
        <td>Tentativa e erro</td>
        <td>Que ação rende mais?</td>
        <td>Um robô que aprende a andar</td>
        <td>O curso não o trata a fundo</td>
      </tr>
    </tbody>
  </table>
  <p>Três avisos sobre o mapa:</p>
  <ul>
    <li>
      <strong>Um modelo pode fazer as duas tarefas.</strong> A árvore que prevê um preço e a que reconhece spam são quase a mesma. No
      scikit-learn, em geral só muda a classe: <code>DecisionTreeRegressor</code> ou <code>DecisionTreeClassifier</code>.
    </li>
    <li>
      <strong>A regressão logística classifica.</strong> O nome vem da conta que ela faz por dentro, uma regressão que dá a
      probabilidade de cada classe.
    </li>
    <li>
      <strong>As fronteiras não são rígidas.</strong> Se alguém marcar quais anomalias eram fraude, achar fraudes vira classificação.
      Treinar só com dados que se sabe serem normais é um caso semissupervisionado. Recomendação e séries temporais misturam ideias
      de vários ramos.
    </li>
  </ul>
  <p>E cinco palavras que voltam em todas as lições:</p>
  <ul>
    <li><strong>Features</strong>, ou X: o que se sabe de cada caso. Área, quartos e idade da casa.</li>
    <li><strong>Target</strong>, alvo ou y: o que se quer prever. O preço.</li>
    <li>
      <strong>Amostra</strong> ou exemplo: um caso, uma linha da tabela. Em estatística, e quase sempre neste curso, amostra é
      o conjunto das linhas sorteadas.
    </li>
    <li><strong>Treino</strong>, <code>fit</code>: a hora em que o modelo aprende com os exemplos.</li>
    <li>
      <strong>Inferência</strong>, <code>predict</code>: a hora em que ele responde sobre um caso novo. Não é a inferência da
      estatística, a dos testes e intervalos.
    </li>
  </ul>

  <h2>Por que separar treino e teste?</h2>
  <p>
    Um aluno que decorou as respostas da lista vai bem na lista e mal na prova. Um modelo também pode decorar os exemplos, com o
    ruído e as coincidências deles. Isso se chama <strong>overfitting</strong>. Medido nos dados em que aprendeu, esse modelo parece
    ótimo.
  </p>
  <p>
    A saída é guardar uma prova. Antes de treinar, separe de 20% a 25% das linhas, que o modelo nunca vê. Ele aprende com as outras,
    o <strong>treino</strong>, e é medido nestas, o <strong>teste</strong>.
  </p>
  <p class="destaque">
    A separação é um sorteio. Fixe a semente dele, com <code>random_state=42</code> ou outro número qualquer, para que o resultado se
    repita amanhã e no computador do colega.
  </p>

  <h2>O processo CRISP-DM</h2>
  <p>
    Treinar o modelo é uma parte pequena de um projeto. O roteiro mais conhecido para o resto é o <strong>CRISP-DM</strong>, com seis
    fases em ciclo:
  </p>
  ${figuraCrisp()}
  <table class="tabela">
    <thead>
      <tr>
        <th>Nº</th>
        <th>Fase</th>
        <th>O que se faz</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>1</td>
        <td>Entendimento do negócio</td>
        <td>Definir o objetivo com um número: reduzir os cancelamentos em 10%, por exemplo.</td>
      </tr>
      <tr>
        <td>2</td>
        <td>Entendimento dos dados</td>
        <td>Ver o que existe, o que falta e o que está errado. Muitas vezes isso muda a pergunta da fase 1.</td>
      </tr>
      <tr>
        <td>3</td>
        <td>Preparação dos dados</td>
        <td>Limpar, juntar tabelas, criar features. É a fase mais longa: costuma-se falar em 60% a 80% do tempo.</td>
      </tr>
      <tr>
        <td>4</td>
        <td>Modelagem</td>
        <td>Treinar e comparar modelos. Cada um pede os dados de um jeito, e você volta à fase 3.</td>
      </tr>
      <tr>
        <td>5</td>
        <td>Avaliação</td>
        <td>O modelo cumpre o objetivo do negócio? Acertar muito e não reduzir nenhum cancelamento é reprovar aqui.</td>
      </tr>
      <tr>
        <td>6</td>
        <td>Implantação</td>
        <td>Pôr o modelo em uso e acompanhá-lo. É onde entra o <a href="#/mlops/modelo-em-servico/teoria">MLOps</a>.</td>
      </tr>
    </tbody>
  </table>

  <h2>Ferramentas</h2>
  <ul>
    <li>
      <strong>Python</strong> é a linguagem mais usada. O pandas cuida das tabelas, o NumPy dos números, o scikit-learn dos modelos e o
      matplotlib dos gráficos. Para redes neurais, há o PyTorch e o TensorFlow.
    </li>
    <li>
      <strong>Notebooks</strong>, como o Jupyter, misturam código, resultados e anotações. Aqui você não precisa instalar nada: o mesmo
      Python roda nesta página.
    </li>
    <li>
      <strong>Ferramentas visuais</strong>, como Orange e KNIME, montam o processo com blocos, sem código. As
      <strong>plataformas de nuvem</strong> treinam e servem modelos em máquinas alugadas.
    </li>
  </ul>

  <h2>O que um modelo estima, e o limite do possível</h2>
  <p>
    Duas casas com a mesma área, os mesmos quartos e a mesma idade raramente saem pelo mesmo preço. Uma tem vista; o dono da outra
    estava com pressa. Por isso se escreve o alvo em duas partes:
  </p>
  <div class="formula">Y = f(X) + ε</div>
  <p>
    f(X) é o que as features determinam. ε é todo o resto, com média zero. O melhor palpite para uma casa é a média das casas iguais a
    ela nas features, E[Y | X = x], e essa média é f(x). O modelo não conhece f: ele tem uma estimativa, f̂, e responde Ŷ = f̂(X). Para
    um mesmo X, o erro quadrático médio se divide em dois:
  </p>
  <div class="formula">
    E[(Y − Ŷ)²] =<br>[f(X) − f̂(X)]² + Var(ε)<br>redutível + irredutível
  </div>
  <p>
    A conta é o quadrado de uma soma. O erro é Y − Ŷ = [f(X) − f̂(X)] + ε. Ao quadrado, dá [f(X) − f̂(X)]² + 2·[f(X) − f̂(X)]·ε + ε². Na
    média, o termo do meio some, porque ε tem média zero, e o último é a variância de ε. Um algoritmo melhor diminui o primeiro termo.
    No segundo, nenhum algoritmo mexe.
  </p>
  <p>
    Na classificação, o melhor possível se chama <strong>classificador de Bayes</strong>: ele conhece a probabilidade verdadeira de cada
    classe e responde a mais provável. O erro dele é o piso de qualquer classificador que use as mesmas colunas.
  </p>
  <p>
    Na vida real, esse piso não se vê. No projeto guiado desta lição, sim. Uma fábrica de cerâmica quer prever quais peças a inspeção vai
    rejeitar, a partir de cinco parâmetros do processo. Os dados são simulados, então a probabilidade verdadeira de cada peça é
    conhecida. A medida aqui é o <strong>log loss</strong>, que castiga probabilidades erradas: quanto menor, melhor.
  </p>
  ${figuraLimite()}
  <p>
    A <strong>AUC</strong> é a probabilidade de uma peça com defeito receber um escore maior que uma peça boa: 0,5 é sorteio, 1 é
    perfeito. Ela conta a mesma história: ${n3(auc.logistica)} para a regressão logística e ${n3(auc.bayes)} para o classificador de Bayes. Trocar
    de algoritmo não traria quase nada. O próximo passo útil seria medir algo que hoje ninguém mede, como a posição da peça no forno. E o
    que faz um modelo ficar longe do piso? É o assunto de <a href="#/ml/overfitting">overfitting e curvas de aprendizado</a>.
  </p>

  <h2>Não existe modelo melhor para tudo</h2>
  <p>
    O boosting costuma ganhar competições com tabelas. Na cerâmica, perdeu: log loss de ${n4(logLoss.boosting)}, contra
    ${n4(logLoss.logistica)} da regressão logística. Os efeitos ali eram quase lineares, que é justamente o que a logística supõe. O
    boosting teve que descobrir isso sozinho e aprendeu um pouco de ruído no caminho.
  </p>
  <p>
    Há um teorema sobre isso, de 1996, chamado <strong>no free lunch</strong>, "não existe almoço grátis": na média de todos os problemas
    imagináveis, nenhum algoritmo é melhor que outro. Um modelo ganha quando o que ele supõe combina com os dados. "Qual é o melhor
    modelo?" é uma pergunta sobre os <em>seus</em> dados, e quem responde é a validação.
  </p>

  <h2>O rótulo também é um dado</h2>
  <p>
    Na fábrica, o alvo não veio pronto. Havia o texto que o inspetor digitava: <code>ok</code> e <code>trinca</code>, mas também
    <code>OK </code> e <code>EMPENO </code> com maiúsculas e um espaço sobrando. Empeno leve é defeito? Trinca que o esmalte cobre também? <strong>Definir o que conta como
    defeito é a primeira decisão de modelagem</strong>, e nenhum algoritmo a toma por você.
  </p>
  <p>
    Além disso, o inspetor às vezes erra. No projeto, trocamos o laudo de uma parte das peças, no treino e no teste:
  </p>
  ${figuraLaudos()}
  <p>São dois efeitos diferentes:</p>
  <ul>
    <li>
      <strong>Erros no treino</strong> achatam as probabilidades: o modelo fica menos seguro de tudo. Mas a ordem das peças, da mais
      arriscada à menos, quase não muda, porque os erros caem ao acaso.
    </li>
    <li>
      <strong>Erros no teste</strong> punem respostas certas. O modelo aponta um defeito, o defeito existe, e o laudo diz que não.
    </li>
  </ul>
  <p>
    Isso não acontece só em fábricas. Em 2021, Northcutt e colegas acharam rótulos errados em cerca de 3% dos exemplos de teste de conjuntos de dados
    famosos, usados para comparar modelos no mundo inteiro. Se há dinheiro para conferir só uma parte dos rótulos, comece pelos do teste.
  </p>

  <h2>Quanto teste é preciso</h2>
  <p>
    Uma acurácia medida em 50 exemplos balança muito. Em 50 mil, quase nada. O erro padrão diz quanto:
  </p>
  <div class="formula">EP = √(p × (1 − p) ÷ n)</div>
  <p>
    Com acurácia de 0,90 em 1.000 exemplos, EP = √(0,90 × 0,10 ÷ 1.000) ≈ 0,0095. A margem de 95% é 1,96 vez isso: ±1,9 ponto percentual.
    A acurácia verdadeira está provavelmente entre 88,1% e 91,9%. Para uma margem de ±1 ponto, são precisos cerca de 3.500 exemplos.
  </p>
  <p>
    A AUC compara exemplos de uma classe com os da outra, e por isso depende sobretudo de quantos há na <strong>classe rara</strong>. No
    projeto, medimos o mesmo modelo em dois testes, com o intervalo de 95% calculado por
    <a href="#/estatistica/amostragem-intervalos/teoria">bootstrap</a>:
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Peças no teste</th>
        <th>Com defeito</th>
        <th>Intervalo da AUC</th>
        <th>Largura</th>
      </tr>
    </thead>
    <tbody>
      ${testes.map(
        ({ pecas, defeitos, de, ate, largura }) => html`
          <tr>
            <td>${inteiro(pecas)}</td>
            <td>${inteiro(defeitos)}</td>
            <td>${n3(de)} a ${n3(ate)}</td>
            <td>${n3(largura)}</td>
          </tr>
        `,
      )}
    </tbody>
  </table>
  <p>
    Com 200 peças, uma AUC de 0,77 tanto pode ser de um modelo medíocre quanto de um excelente. O que cada métrica mede está em
    <a href="#/ml/avaliacao-classificacao">métricas de classificação</a>.
  </p>

  <h2>Quando o mundo muda</h2>
  <p>
    Um modelo aprende com o passado e é usado no futuro. Quando os dois deixam de se parecer, acontece o <strong>dataset shift</strong>.
    As outras lições o chamam de <a href="#/mlops/monitoramento-drift/teoria">drift</a>. Há três tipos, e cada um se descobre
    de um jeito:
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Tipo</th>
        <th>O que muda</th>
        <th>No projeto</th>
        <th>Como descobrir</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td><strong>Covariate shift</strong></td>
        <td>As features, X</td>
        <td>
          Um forno 25 °C mais quente. A AUC fica em ${n3(forno.auc)}, com teto de ${n3(forno.teto)}, mas o modelo prevê
          ${porcento(forno.previstos, 1)} de defeitos e há ${porcento(forno.reais, 1)}.
        </td>
        <td>Validação adversarial; acompanhar cada coluna</td>
      </tr>
      <tr>
        <td><strong>Prior shift</strong></td>
        <td>A proporção das classes</td>
        <td>
          Não aparece neste. Está na inspeção de soldas da lição de
          <a href="#/ml/avaliacao-classificacao">métricas de classificação</a>: os defeitos vão de 25% a 3%.
        </td>
        <td>Comparar a taxa média prevista com a esperada</td>
      </tr>
      <tr>
        <td><strong>Concept drift</strong></td>
        <td>A relação X → Y</td>
        <td>
          Uma argila nova. A AUC cai para ${n3(argila.auc)}, com teto de ${n3(argila.teto)}, e o modelo prevê
          ${porcento(argila.previstos, 1)} de defeitos onde há ${porcento(argila.reais, 1)}.
        </td>
        <td>Só com rótulos novos: acompanhar o erro</td>
      </tr>
    </tbody>
  </table>
  <p>
    A <strong>validação adversarial</strong> é um truque simples. Junte os dados do treino e os novos, e treine um modelo para dizer de onde
    veio cada linha. Se ele só acerta por sorte, com AUC perto de 0,5, os dois conjuntos se parecem. No projeto, um lote da mesma fábrica deu
    ${n2(adversarial.mesma)}. O do forno novo deu ${n2(adversarial.forno)}, e a coluna que mais o denunciou foi a temperatura. O da argila
    nova deu ${n2(adversarial.argila)}: as colunas continuam iguais, e a mudança só aparece quando chegam os laudos. Rabanser e colegas (2019) comparam
    esse e outros métodos de detecção; está nas referências.
  </p>

  <h2>Antes de treinar, por perguntas</h2>
  <p>Cinco perguntas que evitam meses de trabalho perdido:</p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Pergunta</th>
        <th>Se sim</th>
        <th>Se não</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>O alvo está definido por escrito, com quem conhece o processo?</td>
        <td>Transforme a definição em código e confira alguns casos à mão.</td>
        <td>Pare e defina. Reúna dez casos duvidosos e peça um veredito a quem conhece.</td>
      </tr>
      <tr>
        <td>Os rótulos do teste são confiáveis?</td>
        <td>Siga em frente.</td>
        <td>Mande rotular de novo uma parte do teste, por duas pessoas, e veja quanto elas discordam.</td>
      </tr>
      <tr>
        <td>O teste tem exemplos bastantes da classe que importa?</td>
        <td>Publique a métrica com o intervalo dela.</td>
        <td>Junte mais exemplos, ou use <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a> e aceite um intervalo largo.</td>
      </tr>
      <tr>
        <td>O teste se parece com o que o modelo vai encontrar em uso?</td>
        <td>Uma separação ao acaso serve.</td>
        <td>Monte o teste com os dados mais recentes, ou com as lojas e máquinas que o treino não viu.</td>
      </tr>
      <tr>
        <td>Já existe um baseline?</td>
        <td>Meça-o no mesmo teste. É ele que o modelo precisa vencer.</td>
        <td>Crie um antes do modelo. A próxima seção mostra como.</td>
      </tr>
    </tbody>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li><strong>Supervisionado:</strong> há um histórico com a resposta, e você quer prevê-la em casos novos.</li>
    <li><strong>Não supervisionado:</strong> não há resposta, e você quer descobrir grupos, resumos ou exceções.</li>
    <li>
      <strong>Nenhum dos dois:</strong> uma regra simples resolve, há poucos exemplos, ou o erro custa caro demais e ninguém vai conferir as
      respostas.
    </li>
  </ul>
  <p>
    Em qualquer caso, comece por um <strong>baseline</strong>: a solução mais simples que responde à pergunta. Sem ele, não há como saber se o
    modelo vale o trabalho.
  </p>

  <h3>Como escolher o baseline</h3>
  <p><strong>1. O palpite estatístico.</strong> Uma resposta só para todo mundo, sem olhar as features. Qual, depende da métrica:</p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Problema</th>
        <th>Baseline</th>
        <th>No scikit-learn ou no pandas</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>Regressão, medida por MAE</td>
        <td>A mediana do treino</td>
        <td><code>DummyRegressor(strategy='median')</code></td>
      </tr>
      <tr>
        <td>Regressão, medida por RMSE ou R²</td>
        <td>A média do treino</td>
        <td><code>DummyRegressor(strategy='mean')</code></td>
      </tr>
      <tr>
        <td>Classificação, medida por acurácia</td>
        <td>A classe mais comum</td>
        <td><code>DummyClassifier(strategy='most_frequent')</code></td>
      </tr>
      <tr>
        <td>Classificação, medida por AUC ou pela probabilidade</td>
        <td>As proporções das classes</td>
        <td><code>DummyClassifier(strategy='prior')</code></td>
      </tr>
      <tr>
        <td>Série temporal</td>
        <td>O último valor, ou o do mesmo dia da semana anterior</td>
        <td><code>serie.shift(1)</code> ou <code>serie.shift(7)</code></td>
      </tr>
    </tbody>
  </table>
  <p>
    Por que a mediana num caso e a média no outro? Porque a mediana é o número que deixa o menor erro absoluto, e a média, o que deixa o menor
    erro quadrático. Veja com quatro imóveis, de R$ 300, 400, 500 e 1.200 mil:
  </p>
  <div class="formula">
    300 + 400 + 500 + 1.200 = ${inteiro(soma(PRECOS))}<br>média = ${inteiro(soma(PRECOS))} ÷ 4 = ${inteiro(daMedia.palpite)}<br>mediana =
    (400 + 500) ÷ 2 = ${inteiro(daMediana.palpite)}
  </div>
  <table>
    <thead>
      <tr>
        <th>Preço</th>
        <th>Erro da média</th>
        <th>Erro da mediana</th>
      </tr>
    </thead>
    <tbody>
      ${PRECOS.map(
        (preco, i) => html`
          <tr>
            <td>${inteiro(preco)}</td>
            <td>${inteiro(daMedia.erros[i]!)}</td>
            <td>${inteiro(daMediana.erros[i]!)}</td>
          </tr>
        `,
      )}
      <tr>
        <th>Soma</th>
        <td>${inteiro(soma(daMedia.erros))}</td>
        <td>${inteiro(soma(daMediana.erros))}</td>
      </tr>
      <tr>
        <th>MAE</th>
        <td>${inteiro(media(daMedia.erros))}</td>
        <td>${inteiro(media(daMediana.erros))}</td>
      </tr>
    </tbody>
  </table>
  <p>
    O imóvel de R$ 1.200 mil puxou a média para longe dos outros três. A mediana ficou perto deles e errou menos no total. A escolha muda a
    conclusão. Imagine um modelo com MAE de 240. O ganho dele sobre cada palpite:
  </p>
  <div class="formula">média: (300 − 240) ÷ 300 = 20%<br>mediana: (250 − 240) ÷ 250 = 4%</div>
  <p>Contra o baseline errado, ele parece bom. Contra o certo, mal saiu do lugar.</p>
  <p><strong>2. A regra do negócio.</strong> O que uma pessoa experiente faria sem modelo nenhum:</p>
  <ul>
    <li>cliente que ligou três vezes ou mais para o suporte vai cancelar;</li>
    <li>compra acima de R$ 5 mil fora do estado do cliente é suspeita;</li>
    <li>o preço da casa é o preço médio do metro quadrado no bairro vezes a área;</li>
    <li>chamado com a palavra "boleto" vai para o financeiro.</li>
  </ul>
  <p>
    <strong>3. O modelo simples antes do complexo.</strong> Uma regressão linear ou logística treina em segundos e se explica numa frase. O
    boosting precisa ganhar dela, não do palpite.
  </p>
  <p>Na prática, sempre nesta ordem:</p>
  <ol>
    <li>meça o palpite, com um <code>Dummy</code>;</li>
    <li>meça a regra do negócio;</li>
    <li>treine o modelo simples e, só se valer a pena, o complexo.</li>
  </ol>
  <p class="destaque">
    Cuidado com classes desbalanceadas. Se 2% das compras são fraude, responder sempre "legítima" acerta 98% e não encontra nenhuma fraude: o
    recall é zero. Aqui a acurácia não serve de régua: veja <a href="#/ml/dados-desbalanceados/teoria">Dados desbalanceados</a>.
  </p>
  <p>
    Na IA generativa vale o mesmo. O baseline é o prompt simples, ou uma busca por palavras, medido no mesmo conjunto de perguntas com resposta
    conferida, o <em>golden set</em>.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Acha padrões que ninguém conseguiria programar à mão.</li>
        <li>Melhora quando chegam mais dados.</li>
        <li>No scikit-learn, todos os modelos se usam do mesmo jeito.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Precisa de bons dados, e eles custam caro.</li>
        <li>Pode enganar: overfitting e vazamento de dados dão notas altas que não se repetem.</li>
        <li>Alguns modelos são caixas-pretas.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Uma imobiliária tem 1.000 imóveis vendidos, com as colunas <code>area</code>, <code>quartos</code>, <code>idade</code> e
    <code>preco</code>. Ela quer prever o preço dos próximos.
  </p>
  <ol>
    <li><strong>Que problema é?</strong> O histórico traz o preço, então é supervisionado. O preço é um número: regressão.</li>
    <li><strong>Features e target:</strong> X são as três primeiras colunas, e y é <code>preco</code>.</li>
    <li><strong>Separação:</strong> 80% para o treino, 800 imóveis, e 20% para o teste, 200.</li>
    <li><strong>Baseline:</strong> prever sempre a média do treino erra R$ 95 mil, em média, no teste.</li>
    <li><strong>Modelo:</strong> a regressão linear erra R$ 30 mil.</li>
  </ol>
  ${figuraImobiliaria()}
  <p>O erro aqui é o <strong>MAE</strong>, a média dos erros sem o sinal:</p>
  <div class="formula">MAE = Σ|yᵢ − ŷᵢ| ÷ n</div>
  <p>Se o modelo errar três casas por R$ 20, 30 e 40 mil, o MAE é (20 + 30 + 40) ÷ 3 = 30.</p>

  <h3>O baseline do exemplo, passo a passo</h3>
  <p>
    A média do treino é R$ 400 mil. O baseline responde isso para qualquer casa. Os preços desta imobiliária são simétricos, e a mediana é a
    mesma: tanto faz usar uma ou outra. Veja três casas do teste:
  </p>
  <table>
    <thead>
      <tr>
        <th>Preço real (R$ mil)</th>
        <th>Baseline</th>
        <th>Erro</th>
      </tr>
    </thead>
    <tbody>
      ${[300, 500, 485].map(
        (preco) => html`
          <tr>
            <td>${preco}</td>
            <td>400</td>
            <td>${Math.abs(preco - 400)}</td>
          </tr>
        `,
      )}
    </tbody>
  </table>
  <div class="formula">MAE = (100 + 100 + 85) ÷ 3 = 95</div>
  <p>
    Quanto o modelo melhorou? (95 − 30) ÷ 95 ≈ 0,68. Diga assim: "o modelo erra 68% menos do que prever a média".
  </p>
  <p class="destaque">
    Um MAE sozinho não diz nada. R$ 30 mil é ótimo se o baseline erra 95 e inútil se ele erra 31. Por isso o baseline vem antes do modelo,
    também na etapa 5 do desafio <a href="#/desafios/projeto-zero">Projeto do zero</a>.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    Todos os modelos seguem os mesmos passos: criar, treinar com <code>fit</code>, prever com <code>predict</code> e avaliar. Este programa faz
    o exemplo da imobiliária, com o baseline e a regressão lado a lado:
  </p>
  ${codigo(EM_PYTHON)}

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Aprender com dados:</strong> o que é f, por que estimá-la e o equilíbrio entre viés e variância.
      <em>An Introduction to Statistical Learning</em>, seções 2.1 e 2.2.
    </li>
    <li>
      <strong>Teoria da decisão:</strong> por que a melhor previsão é a média condicional, e de onde sai o classificador de Bayes.
      <em>The Elements of Statistical Learning</em>, seção 2.4, e <em>Pattern Recognition and Machine Learning</em>, seção 1.5.
    </li>
    <li>
      <strong>Os problemas dos dados reais:</strong> poucos exemplos, exemplos que não representam o uso, features inúteis.
      <em>Hands-On Machine Learning</em>, capítulo 1.
    </li>
    <li><strong>Dataset shift:</strong> a comparação de métodos de detecção, de 2019, nas referências.</li>
    <li><strong>Rótulos errados:</strong> o estudo de Northcutt e colegas sobre conjuntos de teste famosos, nas referências.</li>
    <li><strong>No free lunch:</strong> o artigo de David Wolpert (1996), nas referências.</li>
  </ul>
`;
