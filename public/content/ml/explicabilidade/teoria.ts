/*
 * Builds the theory page of a Portuguese lesson on explaining machine learning models, as one long
 * HTML string. Three constants hold hand-written material (a decision table, a sample prompt and a
 * Python script), and the exported function weaves them into the text together with measured
 * results. Those results arrive as ready objects from the guided project and the lesson's data
 * module; here they are picked, combined in a few small ratios and passed through the number
 * formatters. The figures come from calls without arguments, so what they draw is decided in their
 * own module. Nothing is stored between calls.
 */
import { comSinal, formatar, n3, numero, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/explicabilidade';
import { pedido, repeticoes, testesNovos } from './dados';
import { figuraMaiorRisco, figuraPedido, figuraPermutacao } from './figuras';

/**
 * Rows are read by position as question, answer if yes, answer if no, and the table numbers them
 * from the array index plus one. The "Vá para a N" texts carry that number by hand: the first row
 * has index 0, shows as 1, and sends the reader to 2, which is index 1. Inserting, removing or
 * reordering a row therefore means rewriting these targets. The last row ends the chain, so its
 * third cell gives a closing step instead of a jump. With "as const" each row is a fixed
 * three-element tuple, which lets the destructuring in teoria yield known strings rather than
 * possibly missing ones.
 */
const PERGUNTAS = [
  [
    'A decisão precisa ser justificada a uma pessoa, e um modelo simples chega perto do melhor?',
    'Use o modelo interpretável.',
    'Vá para a 2.',
  ],
  [
    'Quer saber o que importa no conjunto todo?',
    'Permutação no teste, por grupos de colunas aparentadas.',
    'Vá para a 3.',
  ],
  [
    'Quer explicar uma previsão?',
    'SHAP (TreeSHAP, em árvores), somando as colunas aparentadas.',
    'Vá para a 4.',
  ],
  ['Quer ver a forma de um efeito?', 'PDP com ICE. Se as colunas são correlacionadas, ALE.', 'Vá para a 5.'],
  [
    'Quer saber o que acontece se alguém mudar X?',
    'A pergunta é causal, e nenhuma explicação a responde.',
    'Confira o desempenho por grupo antes de entregar.',
  ],
] as const;

/**
 * The continuation lines start at column zero because a plain template literal keeps indentation
 * as part of the string, and it would appear in the displayed prompt. The figures repeat the
 * solved credit example by hand: 0.05 × (55 − 30) = +1.25, 0.6 × (2 − 1) = +0.60 and −0.25 × (3 −
 * 5) = +0.50, listed from the largest push to the smallest. The example's table reads its
 * contributions from pedido, but nothing links this text to that object, so a change to a weight,
 * value or mean there has to be copied here, including the order of the factors.
 */
const PROMPT = `Explique ao cliente, em três frases,
por que o crédito foi recusado.

Fatores que aumentaram o risco:
1. renda comprometida (+1,25):
   55%, contra 30% na média
2. atrasos (+0,60): 2, contra 1
3. renda (+0,50): 3 mil, contra 5 mil

Use só esses fatores. Não invente outros.`;

/**
 * Order matters in this script: the matplotlib import sits after the impurity, permutation and
 * linear parts because the page's Python lacks that library, and an import at the top would stop
 * the run before anything printed. Python's {nome} is left alone by JavaScript, but a dollar sign
 * before the brace would start an interpolation, and a backtick would end the string. The double
 * brackets in iloc[[0]] keep a one-row table, the two-dimensional shape the scaler expects.
 * Multiplying coef_[0] by z leaves out the intercept, so the printed contributions add up to the
 * log-odds minus that intercept, not to a probability.
 */
const NO_SCIKIT_LEARN = py`
  from sklearn.datasets import load_breast_cancer
  from sklearn.ensemble import RandomForestClassifier
  from sklearn.inspection import PartialDependenceDisplay, permutation_importance
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import train_test_split
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler

  X, y = load_breast_cancer(return_X_y=True, as_frame=True)
  X = X[['mean radius', 'mean texture', 'mean smoothness', 'mean symmetry']]
  X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, stratify=y, random_state=42)
  floresta = RandomForestClassifier(random_state=0).fit(X_treino, y_treino)

  # Impureza: vem do treino e favorece colunas com muitos valores
  for nome, valor in zip(X.columns, floresta.feature_importances_):
      print(f'{nome}: {valor:.3f}')

  # Permutação: no teste, com a média e o desvio de 10 embaralhamentos
  r = permutation_importance(floresta, X_teste, y_teste, scoring='roc_auc',
                             n_repeats=10, random_state=0)
  for nome, media, desvio in zip(X.columns, r.importances_mean, r.importances_std):
      print(f'{nome}: {media:.3f} ± {desvio:.3f}')

  # Modelo linear padronizado: a contribuição é coeficiente × z
  linear = make_pipeline(StandardScaler(), LogisticRegression()).fit(X_treino, y_treino)
  z = linear[0].transform(X_teste.iloc[[0]])[0]
  for nome, contribuicao in zip(X.columns, linear[-1].coef_[0] * z):
      print(f'{nome}: {contribuicao:+.2f}')

  # PDP e ICE: daqui em diante, só no seu computador. Conferido em dezembro de 2026.
  # pip install matplotlib
  import matplotlib.pyplot as plt

  PartialDependenceDisplay.from_estimator(
      floresta, X_teste, ['mean radius', 'mean texture'], kind='both')
  plt.show()

  # SHAP e LIME são bibliotecas à parte (shap, lime) e não rodam aqui no app
`;

/**
 * Much of the prose states conclusions in fixed words around interpolated numbers, so new
 * measurements call for rereading the sentences, not just rerunning the code. The partial
 * dependence paragraph names torques 25, 35, 45 and 55 and a jump after 45, while its table
 * follows whatever grid dependencia holds. Likewise, the text calls the type H gap chance and the
 * type L gap a model error; that reading rests on how often the prediction exceeded the observed
 * rate across the testesNovos.quantos fresh tests and on the mean difference, and no condition in
 * the code chooses between the two wordings.
 */
export function teoria(): string {
  // The dependencia object holds parallel arrays: position i of grade belongs to position i of
  // geral, tipoL and tipoH. The table walks grade and reads the curves with a non-null assertion,
  // so a curve shorter than the grid would hand undefined to the formatter without a compile
  // error. The closing "Subida" row takes Object.values of dependencia.subida, which means its
  // keys must be declared in the order general, L, H to fall under the right headings. The AUC and
  // the joint torque drop are not unpacked here; the template reads them as medidas.auc and
  // medidas.torquesJuntos.
  const { impureza, permutacao, maiorRisco, dependencia, risco, porTipo } = medidas;
  // These two records serve the sentences that compare product types, while the comparison table
  // goes through the whole porTipo object. Its headings come from Object.keys and its cells from
  // Object.values, which share one order, so columns stay aligned if a type is added. The gap
  // quoted for H is previsto / observado − 1: with an invented 0.06 predicted against 0.05
  // observed, that is 1.2 − 1 = 0.2, a relative excess of 20%, not 20 percentage points. The
  // division needs an observed rate above zero, so a group without failures would have no finite
  // percentage to show.
  const { L, H } = porTipo;
  // Adds the AUC drops measured when each torque sensor is shuffled alone on the test set. It is
  // the denominator for the drop seen when both are shuffled together: with invented drops of 0.01
  // and 0.01 and a joint drop of 0.10, the text would say 0.10 / 0.02 = 5 times. Permutation drops
  // can be zero or slightly negative through sampling noise, and the ratio has a meaning only
  // while this sum is clearly positive. The training drops must stay out of it, because the joint
  // figure is compared with test values in the same paragraph.
  const somaDosSensores = permutacao.torque.teste + permutacao.torque_sensor2.teste;
  // Binomial standard error of an observed failure rate, the square root of p(1 − p)/n. With an
  // invented rate of 0.05 over 400 machines it is √(0.0475 / 400) ≈ 0.011. The rate has to be a
  // fraction from 0 to 1; passing 5 for 5% would make the product negative and the result NaN. A
  // group with no failures gives exactly 0, which reflects the formula and not certainty about the
  // rate. The text says this error exceeds half the gap between predicted and observed, so in the
  // example that sentence would hold only for a gap under about 0.022.
  const erroPadraoDeH = Math.sqrt((H.observado * (1 - H.observado)) / H.maquinas);
  // Only these two fields are unpacked because repeticoes also has a permutacao, and that name is
  // already taken by the single-project results above; the averages over the repeated factories
  // are read as repeticoes.permutacao to keep the two apart. The grupoSobreSoma range describes
  // the same ratio as the joint drop over somaDosSensores, but across the other simulated
  // factories. The sentence that the pair beat the sum in every one of them holds only while
  // minima is above 1. The count in fabricas is also the total against which hSobeMais is quoted,
  // so both must come from the same set of runs.
  const { fabricas, grupoSobreSoma } = repeticoes;

  // Worked examples mix typed terms with computed results, which must agree. In the credit case
  // the typed terms give −2.25 − 1.25 + 1.50 + 0.60 = −1.40, then −1.40 + 0.50 + 1.25 + 0.60 =
  // 0.95, and the sigmoid is about 0.72; the base, score and risks printed beside them come from
  // pedido. The Shapley table is entirely typed: A averages 0.20 and 0.40 to 0.30, B averages 0.30
  // and 0.10 to 0.20, and together they make 0.60 − 0.10. The decision rows are inserted as an
  // array without a join, so the html tag has to concatenate them.
  return html`
    <h2>O que é</h2>
    <p>
      O modelo acerta muito, e o banco o põe para trabalhar. Na primeira semana, um cliente liga: "Por que meu crédito foi
      recusado?". Uma boa nota no teste não responde a isso. Há dois caminhos para chegar à resposta.
    </p>
    <ul>
      <li>
        <strong>Interpretabilidade</strong> é entender como o próprio modelo funciona. Numa regressão linear, você lê os pesos.
        Numa árvore rasa, segue as perguntas até a folha. Esses modelos são <em>interpretáveis</em>, ou transparentes.
      </li>
      <li>
        <strong>Explicabilidade</strong> é explicar as decisões de um modelo qualquer, com técnicas aplicadas depois do treino
        (<em>post hoc</em>): importância por permutação, SHAP, LIME.
      </li>
    </ul>
    <p>
      O segundo caminho é o que resta para as <strong>caixas-pretas</strong>: uma floresta de 500 árvores, um gradient boosting,
      uma rede neural, uma SVM com kernel. Todas as contas estão à vista, mas são tantas que ninguém as acompanha.
    </p>
    <p>
      Uma explicação é <strong>global</strong> quando fala do modelo inteiro: "a renda é o que mais pesa". É
      <strong>local</strong> quando fala de uma previsão: "no seu caso, pesaram os dois atrasos". O cliente ao telefone quer a
      local.
    </p>

    <h2>Intuição</h2>
    <p>
      Uma médica experiente olha o paciente e diz "é pneumonia". Ela quase sempre acerta. Se você pergunta por quê, ela precisa
      reconstruir um raciocínio que fez num instante: é uma caixa-preta que se explica depois. Já o exame de sangue traz cada
      valor ao lado da faixa de referência. A explicação vem embutida.
    </p>
    <p>Cada técnica é um jeito de perguntar "por quê?" ao modelo:</p>
    <ul>
      <li>
        <strong>Coeficientes.</strong> Num modelo linear, o peso diz quanto a previsão muda por unidade da feature. Um peso por
        real e outro por ano não se comparam: padronize antes.
      </li>
      <li>
        <strong>Importância por impureza</strong>, o <code>feature_importances_</code> das árvores. Soma quanto os cortes em cada
        coluna separaram as classes no treino. É rápida, mas favorece colunas com muitos valores distintos, como um id ou um
        ruído contínuo.
      </li>
      <li>
        <strong>Importância por permutação.</strong> Embaralhe uma coluna e veja quanto a nota do modelo cai. Serve para qualquer
        modelo e, feita no teste, não premia o que foi decorado.
      </li>
      <li>
        <strong>Dependência parcial (PDP).</strong> Mostra a forma de um efeito: o risco sobe aos poucos com o torque, ou dispara
        a partir de um ponto?
      </li>
      <li>
        <strong>SHAP.</strong> Reparte uma previsão entre as features. As contribuições somam exatamente a previsão menos o
        <strong>valor base</strong>, que é a previsão média.
      </li>
      <li>
        <strong>LIME.</strong> Sorteia variações do caso, pergunta ao modelo sobre cada uma e ajusta um modelo linear simples às
        respostas, com mais peso nas variações mais próximas. Os coeficientes dele explicam aquela vizinhança.
      </li>
    </ul>
    <p class="destaque">
      ⚠️ Uma explicação mostra <strong>o que o modelo aprendeu</strong>, e não como o mundo funciona. Se ele se apoiou numa
      correlação, a explicação mostra essa correlação, e correlação não é causa.
    </p>

    <h2>Fórmula</h2>
    <p>A importância por permutação da coluna j é uma subtração:</p>
    <div class="formula">importância de j =<br>nota com os dados intactos<br>− nota com a coluna j embaralhada</div>
    <p>
      Se a acurácia cai de 0,90 para 0,78 ao embaralhar a renda, a importância da renda é 0,12. A coluna continua com os mesmos
      valores, só que nas linhas erradas. O modelo não é treinado de novo. Como o embaralhamento é um sorteio, repete-se algumas
      vezes e tira-se a média.
    </p>
    <p>O SHAP escreve cada previsão como uma soma, com uma contribuição φ (fi) por feature:</p>
    <div class="formula">previsão(x) = valor base + φ₁ + … + φₙ</div>
    <p>
      Num modelo linear com features independentes, a conta é direta: φⱼ = wⱼ · (xⱼ − média de xⱼ). É o peso vezes a distância
      até a média. O laboratório desta lição desenha essas parcelas em cascata, uma depois da outra.
    </p>

    <h2>Valores de Shapley: de onde vem a fórmula</h2>
    <p>
      Duas sócias lucram juntas mais do que a soma do que lucrariam sozinhas. Quanto cabe a cada uma? Em 1953, Lloyd Shapley
      provou que só uma regra de divisão cumpre estas quatro exigências:
    </p>
    <ul>
      <li><strong>Eficiência:</strong> as partes somam o ganho total.</li>
      <li><strong>Simetria:</strong> quem acrescenta sempre o mesmo recebe o mesmo.</li>
      <li><strong>Jogador nulo:</strong> quem nunca acrescenta nada recebe zero.</li>
      <li><strong>Aditividade:</strong> dividir dois ganhos juntos dá o mesmo que dividir um de cada vez e somar.</li>
    </ul>
    <p>
      A regra é esta: os jogadores entram um a um, e cada um leva o que acrescentou ao entrar. Como isso depende da ordem,
      tira-se a média de todas as ordens.
    </p>
    <p>
      Num modelo, os jogadores são as p features, e um grupo S delas é uma <strong>coalizão</strong>. O valor v(S) é a previsão
      média quando só as features de S recebem os valores do caso explicado. As outras vêm de um <strong>fundo</strong>, uma
      amostra do treino. Com a coalizão vazia, ∅, sai o valor base. Com todas as features, a previsão do caso.
    </p>
    <div class="formula">
      φⱼ = Σ<sub>S ⊆ outras</sub><br>|S|! × (p − |S| − 1)! ÷ p!<br>× [v(S ∪ {j}) − v(S)]
    </div>
    <p>
      O colchete é o que j acrescenta a S. |S| é o tamanho da coalizão, e o peso com fatoriais é a fração das ordens em que j
      entra logo depois dela.
    </p>
    <p>
      Faça a conta com duas features, A e B. Suponha v(∅) = 0,10, v({A}) = 0,30, v({B}) = 0,20 e v({A, B}) = 0,60. Há duas ordens
      de entrada, cada uma com peso ½:
    </p>
    ${tabela(
      ['Ordem', 'A acrescenta', 'B acrescenta'],
      [
        ['A, depois B', '0,30 − 0,10 = 0,20', '0,60 − 0,30 = 0,30'],
        ['B, depois A', '0,60 − 0,20 = 0,40', '0,20 − 0,10 = 0,10'],
        ['Média', '<strong>φ<sub>A</sub> = 0,30</strong>', '<strong>φ<sub>B</sub> = 0,20</strong>'],
      ],
    )}
    <p>A soma é 0,50 = 0,60 − 0,10, a previsão menos o valor base.</p>
    <p>
      O problema é o custo. São 2<sup>p</sup> coalizões: 512 com 9 features, mais de um milhão com 20. Por isso existem o
      <strong>KernelSHAP</strong>, que sorteia coalizões e dá uma aproximação, e o <strong>TreeSHAP</strong> (2017), exato para
      árvores e de tempo polinomial. Os dois estão na biblioteca <code>shap</code>.
    </p>
    <p>
      No projeto guiado, uma floresta estima o risco de falha de máquinas de uma fábrica simulada. São só 9 colunas, e você vai
      fazer a conta por força bruta. Esta é a explicação da máquina de maior risco:
    </p>
    ${figuraMaiorRisco()}

    <h2>A importância por impureza favorece colunas com muitos valores</h2>
    <p>
      Uma coluna com 3 valores oferece à árvore 2 cortes. Uma com 400 oferece 399. Com tantas tentativas, algum corte separa um
      pouco as classes do treino por puro acaso. A importância por impureza é somada no treino e conta esse acaso como mérito
      (Strobl e colegas, 2007).
    </p>
    <p>
      No projeto, o código do operador é um número sorteado de 0 a 399, sem relação com as falhas. Ele recebeu
      ${n3(impureza.operador)}, tanto quanto as temperaturas (${n3(impureza.temp_ar)} e ${n3(impureza.temp_proc)}). O
      tipo de produto tem só três valores (L, M e H, da peça mais barata à mais cara) e um efeito de verdade. Recebeu
      ${n3(impureza.tipo_cod)}.
    </p>
    <p>
      A permutação desfaz o engano, desde que seja feita fora do treino: no teste ou, se ela for servir para escolher colunas,
      na validação. A nota aqui é a AUC, a chance de uma máquina que falhou receber
      um risco maior que uma que não falhou. No teste, o operador vale ${n3(permutacao.operador.teste)}: nada, com um pouco de
      ruído. No treino, ainda vale ${n3(permutacao.operador.treino)}.
    </p>
    ${figuraPermutacao()}
    <p>
      E o tipo, com ${n3(permutacao.tipo_cod.teste)}? Um efeito pequeno pode sumir no ruído de um teste só. Refizemos o projeto
      em ${fabricas} outras fábricas simuladas. Na média, a permutação no teste deu ${n3(repeticoes.permutacao.tipo)} ao tipo e
      ${n3(repeticoes.permutacao.operador)} ao operador. A impureza pôs o operador à frente do tipo em todas.
    </p>

    <h2>Colunas correlacionadas dividem o crédito</h2>
    <p>
      A máquina tem dois sensores de torque, que marcam quase o mesmo número. Embaralhe um, e a floresta ainda tem o outro. Cada
      um ficou com ${n3(permutacao.torque.teste)}, e quem lê a lista conclui que o torque pouco importa.
    </p>
    <p>
      Embaralhe os dois juntos, e a AUC cai ${n3(medidas.torquesJuntos)}, cerca de
      ${formatar(medidas.torquesJuntos / somaDosSensores, 0)} vezes a soma das duas quedas. Esse fator varia: nas outras
      ${fabricas} fábricas, foi de ${formatar(grupoSobreSoma.minima, 1)} a ${formatar(grupoSobreSoma.maxima, 1)}, com mediana
      ${formatar(grupoSobreSoma.mediana, 0)}. Em todas, o par valeu mais que a soma.
    </p>
    <ul>
      <li>
        <strong>Meça grupos.</strong> Embaralhe as colunas aparentadas com a mesma permutação: sensores redundantes, as colunas
        one-hot de uma categoria, as variáveis que vêm de uma mesma fonte.
      </li>
      <li>
        <strong>O SHAP também divide.</strong> Na máquina de maior risco, os ${comSinal(maiorRisco.doisTorques, 3)} do torque
        aparecem como ${comSinal(maiorRisco.torque, 3)} e ${comSinal(maiorRisco.sensor2, 3)}. Some as contribuições do grupo.
      </li>
      <li>
        <strong>Embaralhar inventa máquinas impossíveis,</strong> com torque 20 num sensor e 60 no outro. O modelo é avaliado onde
        nunca viu dados (Hooker, Mentch e Zhou, 2021). Os gráficos <strong>ALE</strong>, de efeitos locais acumulados (Apley e
        Zhu, 2020), evitam isso: só mexem um pouco em cada caso, perto do valor que ele já tem.
      </li>
    </ul>

    <h2>O efeito médio e o efeito por grupo</h2>
    <p>
      Ponha torque 25 em todas as máquinas, nos dois sensores, e tire a média das previsões. Repita com 35, 45 e 55. Essa curva é
      a dependência parcial do torque. No projeto, ela sobe devagar até 45 N·m e depois dispara:
    </p>
    ${tabela(
      ['Torque (N·m)', 'Todas', 'Tipo L', 'Tipo H'],
      [
        ...dependencia.grade.map((torque, i) => [
          String(torque),
          ...[dependencia.geral, dependencia.tipoL, dependencia.tipoH].map((curva) => n3(curva[i]!)),
        ]),
        ['Subida', ...Object.values(dependencia.subida).map((subida) => `<strong>${n3(subida)}</strong>`)],
      ],
    )}
    <p>
      Um PDP é uma média, e médias escondem grupos. De 25 a 55 N·m, o risco previsto sobe ${n3(dependencia.subida.tipoL)} nas
      máquinas que fazem o produto L e ${n3(dependencia.subida.tipoH)} nas que fazem o H. O H subiu mais também em
      ${repeticoes.hSobeMais} das outras ${fabricas} fábricas. Quando o efeito de uma feature depende de outra, há uma
      <strong>interação</strong>.
    </p>
    <p>
      E se você não souber que grupos separar? Desenhe uma linha para cada máquina, sem tirar a média. São as curvas
      <strong>ICE</strong>, de esperança condicional individual (Goldstein e colegas, 2015). Se elas são paralelas, o efeito é o
      mesmo para todas. Se abrem em leque, há interação. No scikit-learn, o <code>PartialDependenceDisplay</code> com
      <code>kind='both'</code> desenha as linhas e a média delas.
    </p>

    <h2>Explicação não é causa</h2>
    <p>
      A máquina de maior risco recebeu ${maiorRisco.numeroDeVisitas} visitas técnicas, e nenhuma outra coluna empurrou tanto a
      previsão dela. Um gerente vê o gráfico e propõe: "Vamos cortar as visitas".
    </p>
    <p>
      O modelo concorda. Com as visitas zeradas, o risco médio previsto cai de ${n3(risco.previsto)} para
      ${n3(risco.semVisitas)}. Mas o risco verdadeiro, que o simulador conhece, continua em ${n3(risco.real)}. Ali, as
      visitas são <em>consequência</em> do risco: o técnico vem porque a máquina está mal. Cortá-las é quebrar o termômetro para
      baixar a febre.
    </p>
    <p class="destaque">
      💡 "O que o modelo usa para prever?" e "o que acontece se eu mudar isto?" são perguntas diferentes. A segunda pede um
      <a href="#/estatistica/inferencia-causal/teoria">desenho causal</a>: um experimento ou, pelo menos, um diagrama de quem
      causa quem.
    </p>
    <p>
      Desconfie das colunas que são sintomas. Muitas vezes elas são <strong>vazamento</strong> disfarçado, uma informação que não
      existirá na hora de prever. Se a contagem inclui a visita feita para consertar a falha, o modelo brilha no teste e fracassa
      na fábrica.
    </p>

    <h2>A média esconde um grupo</h2>
    <p>
      A AUC geral do projeto é ${n3(medidas.auc)}. Por tipo de produto, ela vai de ${n3(L.auc)} a ${n3(H.auc)}, e tudo
      parece bem. Mas a AUC só mede a <strong>discriminação</strong>: se as máquinas estão na ordem certa. Falta a
      <strong>calibração</strong>: entre as que recebem risco 0,10, falham mesmo 10%?
    </p>
    ${tabela(
      ['Tipo', ...Object.keys(porTipo)],
      [
        ['Máquinas', ...Object.values(porTipo).map((t) => formatar(t.maquinas, 0))],
        ...(
          [
            ['AUC', 'auc'],
            ['Risco previsto', 'previsto'],
            ['Taxa observada', 'observado'],
            ['Risco verdadeiro', 'verdadeiro'],
          ] as const
        ).map(([nome, medida]) => [nome, ...Object.values(porTipo).map((t) => n3(t[medida]))]),
      ],
    )}
    <p>
      No tipo H, o risco médio previsto é ${n3(H.previsto)}, e a taxa observada, ${n3(H.observado)}. O previsto está
      ${porcento(H.previsto / H.observado - 1)} acima dela, e a AUC não avisou. Se a diferença for do modelo, um plano de manutenção
      vai parar à toa justamente as máquinas das peças mais caras.
    </p>
    <p>
      Antes de corrigir o modelo, olhe o tamanho do grupo. A taxa vem de ${H.falhas} falhas em ${H.maquinas} máquinas, e o erro
      padrão dela é ${n3(erroPadraoDeH)}, mais da metade da diferença. Como os dados são simulados, dá para tirar a dúvida: o
      risco verdadeiro do tipo H é ${n3(H.verdadeiro)}. O modelo estava quase certo. Foi a amostra que teve poucas falhas.
    </p>
    <p>
      Fora do simulador, ninguém conhece o risco verdadeiro. O que dá para ver é se o erro se repete em dados novos. Aplicamos a
      mesma floresta a ${testesNovos.quantos} outros testes. No tipo H, o previsto ficou acima da taxa observada em
      ${testesNovos.H.acima} deles, e a diferença média foi de ${n3(testesNovos.H.diferenca)}: era acaso. Já no tipo L, que
      não chamava a atenção, ficou acima em ${testesNovos.L.acima}, com diferença média de ${n3(testesNovos.L.diferenca)}.
      Esse erro é pequeno, mas é do modelo.
    </p>
    <p class="destaque">
      💡 Avalie a discriminação e a calibração em cada grupo, sempre com o tamanho dele ao lado. Quando os grupos são de pessoas,
      esse é o começo de uma análise de equidade (<em>fairness</em>).
    </p>

    <h2>Qual técnica usar, por perguntas</h2>
    <table>
      <thead>
        <tr><th>Pergunta</th><th>Se sim</th><th>Se não</th></tr>
      </thead>
      <tbody>
        ${PERGUNTAS.map(
          ([pergunta, sim, nao], i) =>
            html`<tr><td>${i + 1}. ${pergunta}</td><td>${sim}</td><td>${nao}</td></tr>`,
        )}
      </tbody>
    </table>

    <h2>Limitações das métricas</h2>
    <p>Uma métrica resume milhares de decisões num número. Veja o que costuma ficar de fora.</p>
    <ul>
      <li>
        <strong>A classe rara.</strong> Com 2% de fraudes, um modelo que nunca aponta fraude tem 98% de acurácia. Olhe o recall
        (das fraudes, quantas ele acha), a precisão (dos alarmes, quantos são fraude) e as medidas que juntam os dois, o F1 e a
        PR-AUC.
      </li>
      <li>
        <strong>Os subgrupos.</strong> Acertar 95% de 900 clientes da capital e 60% de 100 do interior dá 91,5% no geral. O número
        é bom, e o interior está mal atendido.
      </li>
      <li>
        <strong>O custo.</strong> Para a acurácia, uma parada à toa e uma máquina quebrada são um erro cada. Para a fábrica, uma
        custa uma hora, e a outra, uma semana. Traduza os erros em dinheiro.
      </li>
      <li>
        <strong>O tempo.</strong> A nota vale para dados parecidos com os do teste. Clientes, preços e sensores mudam, o que se
        chama <em>drift</em>. Monitore o modelo depois de entregue.
      </li>
      <li>
        <strong>A lei de Goodhart.</strong> Quando uma medida vira meta, ela deixa de ser uma boa medida. Premie a equipe só pelo
        recall, e ela vai baixar o limiar até tudo virar alarme.
      </li>
    </ul>

    <h2>Onde entra a IA Generativa</h2>
    <p>
      "Renda comprometida: +1,25" não é resposta que se dê a um cliente. Um modelo de linguagem (LLM) transforma as contribuições
      do SHAP em texto: uma carta para o cliente, um resumo para o gerente.
    </p>
    <p class="destaque">
      💡 <strong>O LLM redige; quem explica é o modelo.</strong> Calcule as contribuições, ponha os números no prompt e proíba
      qualquer outro fator.
    </p>
    ${codigo(PROMPT)}
    <p>
      Se receber só a ficha do cliente e a palavra "recusado", o LLM também escreve um motivo. Vai ser plausível e pode ser falso,
      porque ele não viu a conta do modelo de crédito. É uma <strong>alucinação</strong>. Mesmo com um bom prompt, confira se o
      texto cita só os fatores da lista.
    </p>
    <p>
      No Brasil, isso é assunto de lei. Pelo artigo 20 da Lei Geral de Proteção de Dados (LGPD), a pessoa pode pedir a revisão de
      uma decisão tomada unicamente por tratamento automatizado que afete os seus interesses. Também pode pedir informações claras
      sobre os critérios usados, respeitados os segredos comercial e industrial. Um banco precisa saber explicar uma recusa de
      crédito.
    </p>

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Um modelo interpretável,</strong> quando a decisão precisa ser justificada e a caixa-preta ganha por pouco. Treine
        os dois e meça a diferença.
      </li>
      <li><strong>A importância por permutação,</strong> para saber de que colunas o modelo depende.</li>
      <li><strong>SHAP ou LIME,</strong> para explicar uma previsão: este cliente, esta máquina.</li>
      <li><strong>A dependência parcial,</strong> para ver a forma de um efeito.</li>
      <li>
        <strong>Sempre, para depurar.</strong> Se no topo da lista está um id, a data do cadastro ou algo que só se sabe depois do
        evento, procure o vazamento.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 O que se ganha ao explicar</h3>
        <ul>
          <li>Vazamentos e atalhos aparecem antes de chegar à produção.</li>
          <li>Quem conhece o negócio consegue criticar o modelo.</li>
          <li>A pessoa afetada recebe um motivo que pode contestar.</li>
          <li>Surgem pistas de features novas e de tratamento desigual entre grupos.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Os limites das explicações</h3>
        <ul>
          <li>Descrevem o modelo, não as causas. Um modelo ruim também tem explicações convincentes.</li>
          <li>Colunas correlacionadas dividem o crédito.</li>
          <li>O resultado depende de escolhas: o fundo do SHAP, a vizinhança e o sorteio do LIME.</li>
          <li>Podem custar milhares de previsões para explicar uma.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Um banco estima o risco de calote com uma regressão logística de intercepto −2,25 e três features. Por que este cliente foi
      recusado?
    </p>
    <div class="formula">
      contribuição = peso × (valor − média)<br>escore = valor base + contribuições<br>risco = sigmoide(escore)
    </div>
    ${tabela(
      ['Feature', 'Contribuição', 'Peso', 'Valor', 'Média'],
      pedido.features.map(({ nome, unidade, peso, valor, media, contribuicao }) => [
        `${nome} (${unidade})`,
        comSinal(contribuicao),
        numero(peso, 2),
        String(valor),
        String(media),
      ]),
    )}
    <ol>
      <li>
        <strong>O valor base</strong> é o escore do cliente médio: −2,25 + (−0,25 × 5) + (0,05 × 30) + (0,6 × 1) =
        ${numero(pedido.base, 2)}, um risco de ${porcento(pedido.riscoDaBase)}.
      </li>
      <li>
        <strong>As contribuições.</strong> A da renda é −0,25 × (3 − 5) = +0,50. O peso é negativo, mas o cliente ganha menos que a
        média, e isso aumenta o risco.
      </li>
      <li><strong>O escore</strong> é −1,40 + 0,50 + 1,25 + 0,60 = ${numero(pedido.escore, 2)}.</li>
      <li>
        <strong>O risco</strong> é sigmoide(0,95) = 1/(1 + e<sup>−0,95</sup>) ≈ ${porcento(pedido.risco)}.
      </li>
    </ol>
    ${figuraPedido()}
    <p>
      O maior empurrão vem da renda comprometida, que tem o menor peso em valor absoluto. É que o cliente está 25 pontos acima da
      média. O peso sozinho não explica um caso. Repare também que as parcelas se somam no escore, e não no risco: +1,25 não são
      pontos percentuais.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      Quase tudo abaixo roda no rascunho do laboratório. A exceção é o gráfico do fim: o <code>PartialDependenceDisplay</code>
      precisa do matplotlib, que o Python desta página não tem.
    </p>
    ${codigo(NO_SCIKIT_LEARN)}

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Para começar:</strong> <em>Interpretable Machine Learning</em>, de Christoph Molnar, é gratuito e tem capítulos
        sobre permutação, PDP, ICE, ALE, LIME e SHAP.
      </li>
      <li>
        <strong>Nos livros-texto:</strong> a seção 10.13 de <em>The Elements of Statistical Learning</em> (Hastie, Tibshirani e
        Friedman) trata da importância relativa e da dependência parcial no boosting. O capítulo 7 de
        <em>Hands-On Machine Learning</em> (Géron) mostra as importâncias de uma floresta.
      </li>
      <li>
        <strong>Os artigos de cada técnica:</strong> SHAP (Lundberg e Lee, 2017), LIME (Ribeiro, Singh e Guestrin, 2016), ICE
        (Goldstein, Kapelner, Bleich e Pitkin, 2015) e ALE (Apley e Zhu, 2020).
      </li>
      <li>
        <strong>Os limites:</strong> Strobl e colegas (2007), sobre o viés da impureza, e Hooker, Mentch e Zhou (2021), sobre
        embaralhar colunas correlacionadas. Os dois estão na lista de leituras, logo abaixo.
      </li>
    </ul>
  `;
}
