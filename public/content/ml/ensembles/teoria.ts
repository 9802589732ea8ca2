/*
 * Builds the whole ensemble lesson as one HTML string. Measurements come in from the guided
 * project and from the simulations in the data module, pass through number formatters, and land
 * inside Portuguese prose, tables and figures. Small helpers cover what the template repeats:
 * money, lists in words, and lookups on the validation curves. The measurements are only read
 * here, and nothing is trained or simulated while the text is being built. The prose draws
 * conclusions from the numbers, such as which model wins or how far a loss rises, and those words
 * are fixed, so changed measurements require rereading the sentences next to them.
 */
import { comSinal, formatar, n1, n2, n3, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas, RODADAS } from '../projetos/ensembles';
import {
  ACURACIA_DO_ADABOOST_LENTO,
  ACURACIA_DOS_TOCOS,
  acuraciaQueEsconde,
  bagging,
  calibracao,
  disputas,
  ECE_DO_ADABOOST_CALIBRADO,
  empilhamento,
  emVinteLotes,
  extrapolacao,
  otimismo,
  pontosPerdidos,
  porProfundidade,
  RISCO_COM_SENSOR_FALHO,
  TOCOS_NO_LINEAR,
  tempos,
  VIOLACOES_NA_COLUNA_ERRADA,
} from './dados';
import { figuraEscolha, figuraRodadas, figuraRuido, figuraTaxas } from './figuras';

/**
 * Formats an amount with no decimals, for the cost per thousand parts in the worked example. The
 * non-breaking space is written as an HTML entity so that the currency sign and the number stay on
 * one line; the result is therefore markup and belongs in HTML, since plain text would show the
 * entity literally. The unit costs of 10 and 60 in the same passage are typed by hand with the
 * same entity, so a change of format here has to be repeated there.
 */
const reais = (valor: number) => `R$&nbsp;${formatar(valor, 0)}`;
/**
 * Joins items the Portuguese way, with commas and a final "e": ['1', '2', '3'] becomes "1, 2 e 3",
 * and two items become "1 e 2". It needs at least two items. With one, the part before the "e" is
 * empty and the text starts with " e "; with none, at(-1) gives undefined and that word is
 * printed. Items must already be formatted strings. Callers often pass a formatter straight to
 * map, which also hands it the index as a second argument, so a second parameter added to such a
 * formatter would receive that index.
 */
const emLista = (itens: readonly string[]) => `${itens.slice(0, -1).join(', ')} e ${itens.at(-1)}`;

/** O log loss de validação do projeto, tantas rodadas depois do fundo da curva de uma taxa. */
function depoisDoFundo(taxa: number, rodadas: number): string {
  // The curve is found by strict equality on the rate, so the argument must be the very number
  // stored in the data, as 0.1 and 1 are in the calls below. The exclamation mark only silences
  // the compiler: for a rate with no curve, find returns undefined and the destructuring throws,
  // which stops the whole lesson from being built. Note that fundo is a round number and not a
  // position in logLoss, so it cannot be used directly as an index.
  const { fundo, logLoss } = medidas.curvas.find((curva) => curva.taxa === taxa)!;
  // RODADAS and logLoss run in parallel: position i of the curve holds the loss at round
  // RODADAS[i]. The sum is a round number, and indexOf turns it into that position. With RODADAS
  // as [10, 20, 40], a bottom at 20 and an offset of 20, round 40 sits at position 2, so
  // logLoss[2] is shown. The target round has to be listed in RODADAS; otherwise indexOf gives -1
  // and the lookup yields undefined. So when the bottom moves or the sampled rounds change, check
  // that the offsets used in the text, 0 and 100 for rate 0.1 and 0 and 20 for rate 1, still land
  // on listed rounds.
  return n3(logLoss[RODADAS.indexOf(fundo + rodadas)]!);
}

/**
 * Takes no arguments and changes no module state, so repeated calls give the same lesson as long
 * as the imported data and helpers do. Everything happens in one synchronous pass: the groups of
 * measurements are unpacked, then the template evaluates its figures, tables and formatted numbers
 * from top to bottom. An exception in any interpolation leaves no partial lesson, because the
 * string is returned only at the end. The topic's getter calls this function at each read, so
 * heavy computation added here would be repeated every time the lesson text is read.
 */
export function teoria(): string {
  // These are results of the guided project's run, unlike the averages over simulated batches
  // unpacked further down. Some serve more than one passage. umidade.logLoss is both the loss
  // after the monotonic constraint, compared with moldes.nativo, and the baseline that
  // medidas.pilha is compared with. umidade.violacoes is the count for the unconstrained model,
  // quoted again in the warning about the wrong column. For parada, the text says that the honest
  // stop is less than 0.002 from the ideal one, so parada.logLoss minus parada.ideal.logLoss must
  // stay below that; the quiz reads parada too.
  const { parada, regiaoFria, moldes, sensorFalho, umidade, custo } = medidas;
  // The same pair of points feeds question ens-q12 of the quiz, so a change in the data reaches
  // both texts. Here the log loss is shown with n2, while the quiz uses the default precision of
  // formatar, so the two may print different numbers of decimals for one value. The warning built
  // from them says that accuracy rose while the log loss got worse, and it puts the verb for the
  // rise in emphasis; if new data reversed either direction, the paragraph would contradict its
  // own numbers.
  const { noFundo, noFim } = acuraciaQueEsconde;
  // dentro is the meta-model trained on predictions the base models made for their own training
  // rows, and fora the one trained on out-of-fold predictions. Order matters in what they carry:
  // the prose names tree, k-NN and logistic regression in that sequence before listing pesos, and
  // it reads modelos[1] as the k-NN. Reordering the models in the data would attach weights and
  // scores to the wrong names without any error. The correlations between errors are joined with
  // "a", which reads as a range, so that array should hold two ends, lowest first.
  const { dentro, fora } = empilhamento;
  // Both groups summarise 20 batches. comite compares the mean log loss of the boosting alone with
  // stacking fed by probabilities and by log-odds. limiar is the range of thresholds found by the
  // search, plus the number of batches in which the computed threshold was cheaper; don't confuse
  // it with medidas.limiar, the single threshold of the project run. The computed one comes from
  // costs: examining a part costs 10, skipping it costs 60·p on average, so at p = 0.2 skipping
  // costs 12 and examining pays, while at p = 0.1 skipping costs 6 and it does not.
  const { comite, limiar } = emVinteLotes;

  // Several tables depend on row order, because the prose picks rows by position: calibracao[0]
  // must be the AdaBoost, and disputas[0] the linear target with 300 rows, logistic regression
  // first. In the calibration table, the lower end of the range picks the precision for both ends:
  // from 0.004 both get n3, from 0.3 both get n2. Bold marks the minimum of the unrounded losses,
  // so two cells that look equal may differ in weight, while an exact tie bolds both. Training
  // times below 1 second keep one decimal, so that 0.4 does not show as 0.
  return html`
    <h2>O que é</h2>
    <p>
      Três médicos que erram em casos diferentes acertam mais juntos do que cada um sozinho. Com modelos, é igual. Um
      <strong>ensemble</strong>, ou comitê, combina vários modelos numa previsão só. Há três famílias:
    </p>
    <ul>
      <li>
        <strong>Bagging:</strong> vários modelos são treinados em paralelo, cada um numa amostra <em>bootstrap</em>, sorteada
        do treino com reposição. A resposta é a média ou o voto deles. A random forest é um bagging de árvores que também
        sorteia as features.
      </li>
      <li>
        <strong>Boosting:</strong> os modelos são treinados em sequência, cada um sobre o que os anteriores erraram. São dessa
        família o AdaBoost, o gradient boosting e as bibliotecas XGBoost, LightGBM e CatBoost.
      </li>
      <li>
        <strong>Stacking:</strong> modelos de tipos diferentes fazem as suas previsões, e mais um, o
        <strong>meta-modelo</strong>, aprende a combiná-las.
      </li>
    </ul>
    <p>
      A combinação mais simples é a votação, o <code>VotingClassifier</code>. No <strong>voto rígido</strong>, cada modelo diz
      uma classe, e vence a maioria. No <strong>voto suave</strong>, tira-se a média das probabilidades.
    </p>
    <p>
      Em dados de tabela, o gradient boosting de árvores é o modelo a vencer, e ele ocupa a maior parte desta lição. A teoria do
      bagging está em <a href="#/ml/random-forest">Random Forest</a>. Vários exemplos vêm do projeto guiado, em que uma
      fundição quer saber quais peças saíram porosas, com bolhas por dentro.
    </p>

    <h2>Intuição</h2>
    <p>
      Um modelo pode errar por ser simples demais para o padrão: é o <strong>viés</strong>. Ou por mudar muito conforme a amostra
      que viu: é a <strong>variância</strong>. Cada família ataca um problema.
    </p>
    <p>
      <strong>O bagging reduz a variância.</strong> Ele pede modelos fortes e instáveis. Medimos em 20 bases simuladas, com 1.000
      linhas de treino. Uma árvore profunda acerta, em média, ${porcento(bagging.arvore.sozinha, 1)} do teste, e um bagging de 100
      delas, ${porcento(bagging.arvore.emCem, 1)}. Uma regressão logística acerta ${porcento(bagging.logistica.sozinha, 1)}, e um
      bagging de 100 logísticas, ${porcento(bagging.logistica.emCem, 1)}. A média só ajuda o que oscila.
    </p>
    <p>
      <strong>O boosting reduz o viés.</strong> Ele pede modelos fracos: árvores rasas ou <strong>tocos</strong>, que são árvores de
      um corte só. Pense no golfe: a primeira tacada chega perto, e cada uma das outras só cuida da distância que faltou. Há dois
      jeitos de dizer ao próximo modelo o que faltou:
    </p>
    <ul>
      <li>
        O <strong>AdaBoost</strong> aumenta o peso dos exemplos classificados errado. No fim, os modelos votam, e o voto de cada um
        tem um peso α, tanto maior quanto menos ele errou.
      </li>
      <li>
        O <strong>gradient boosting</strong> troca o alvo. Se a casa vale 500 mil e o modelo diz 420, a próxima árvore aprende a
        prever os 80 que faltam, o <strong>resíduo</strong>. Só uma fração dessa correção entra na soma: a
        <strong>taxa de aprendizado</strong>.
      </li>
    </ul>
    <p>
      <strong>O stacking aproveita erros em lugares diferentes.</strong> Se o k-NN acerta onde a logística erra, há o que combinar.
      Se os dois erram nos mesmos casos, não há.
    </p>

    <h2>Fórmula</h2>
    <p>
      No AdaBoost, os pesos dos exemplos somam 1. O erro ponderado de um modelo, ε, é a soma dos pesos dos exemplos que ele errou.
      O voto dele vale:
    </p>
    <div class="formula">α = ½·ln((1 − ε)/ε)</div>
    <p>Com ε = 0,5, o modelo é uma moeda, e α = 0. Quanto menor o ε, maior o α.</p>
    <p>
      No gradient boosting para regressão, a previsão F começa na média. Em cada rodada m, uma árvore h<sub>m</sub> é ajustada ao
      resíduo, e entra na soma multiplicada pela taxa de aprendizado η (eta):
    </p>
    <div class="formula">
      F₀ = média(y)<br>h<sub>m</sub> aprende y − F<sub>m−1</sub>(x)<br>F<sub>m</sub>(x) = F<sub>m−1</sub>(x) + η·h<sub>m</sub>(x)
    </div>
    <p>
      O <code>AdaBoostClassifier(algorithm='SAMME')</code> usa a versão para K classes, α = ln((1 − ε)/ε) + ln(K − 1), sem o ½. Com
      duas classes, os valores de <code>estimator_weights_</code> são o dobro dos clássicos. A ordem entre eles é a mesma, e o
      resultado da votação também.
    </p>

    <h2>Boosting é descida do gradiente nas previsões</h2>
    <p>
      Na <a href="#/ml/regressao-logistica">regressão logística</a>, o gradiente descendente, ou descida do gradiente, mexe nos
      pesos para baixar a perda.
      Imagine mexer direto nas previsões. A perda total é L = Σ ℓ(yᵢ, F(xᵢ)), e cada F(xᵢ) é um número que podemos ajustar. O
      gradiente, com o sinal trocado, diz para que lado empurrar cada um.
    </p>
    <p>
      Só que esse empurrão existe apenas nos pontos do treino. Para uma peça nova, não há y nem gradiente. A saída é treinar uma
      árvore que <em>imite</em> o empurrão a partir de x. Cada rodada tem quatro passos:
    </p>
    <div class="formula">
      1. rᵢ = −∂ℓ(yᵢ, F)/∂F, em F = F<sub>m−1</sub>(xᵢ)<br>2. h<sub>m</sub>: árvore de regressão em (xᵢ, rᵢ)<br>3. cada folha recebe o valor que<br>mais reduz a
      perda das suas peças<br>4. F<sub>m</sub> = F<sub>m−1</sub> + η·h<sub>m</sub>
    </div>
    <p>O rᵢ se chama <strong>pseudo-resíduo</strong>. Troque a perda, e a mesma receita resolve outro problema:</p>
    ${tabela(
      ['Perda', 'Pseudo-resíduo', 'Valor da folha', 'Uso'],
      [
        ['Quadrática, ½(y − F)²', 'y − F', 'média dos resíduos', 'regressão comum'],
        [
          'Absoluta, |y − F|',
          'sinal de y − F',
          'mediana dos resíduos y − F',
          'regressão com valores extremos',
        ],
        ['Log loss, com p = 1/(1 + e<sup>−F</sup>)', 'y − p', 'Σr / Σp(1 − p)', 'classificação'],
        [
          'Do quantil τ',
          'τ, se y > F; senão, τ − 1',
          'quantil τ dos resíduos y − F',
          'intervalos de previsão',
        ],
      ],
    )}
    <p>
      Na classificação, F é um escore em log-odds, que a sigmoide transforma na probabilidade p. Ele começa em
      F₀ = ln(p̄/(1 − p̄)), em que p̄ é a fração de positivos. O resíduo y − p fica sempre entre −1 e 1. O valor da folha é um
      <strong>passo de Newton</strong>: a soma dos resíduos dividida pela curvatura da perda, a sua segunda derivada.
    </p>
    <p>
      Uma folha tem 4 peças, de rótulos 1, 1, 0 e 1, todas com F = 0, ou seja, p = 0,5. Os resíduos são 0,5; 0,5; −0,5 e 0,5, e
      somam 1. Cada p(1 − p) vale 0,25, e eles também somam 1. O valor da folha é 1/1 = 1. Com η = 0,1, as peças vão a F = 0,1, ou
      p = 0,525. É um passo curto na direção de 0,75, a fração de positivos da folha.
    </p>
    <p>
      A receita é só isso. Na etapa 2 do projeto, você a programa e compara com o <code>GradientBoostingClassifier</code>, com
      <code>criterion='squared_error'</code> e o mesmo mínimo de 20 peças por folha. Depois de 100 rodadas, a maior diferença entre
      as probabilidades está na 16ª casa decimal. Sem esse mínimo, as 24 primeiras árvores saíram idênticas. Na 25ª, um nó de 3
      peças tinha dois cortes empatados, e cada versão ficou com um.
    </p>
    <p class="destaque">
      ⚠️ Folhas pequenas dão passos enormes. Uma folha com uma única peça positiva, que estava em p = 0,05, recebe
      (1 − 0,05)/(0,05 × 0,95) = 20. Por isso as bibliotecas exigem, em cada folha, um mínimo de peças ou de Σp(1 − p).
    </p>

    <h2>O que o XGBoost acrescentou</h2>
    <p>
      O XGBoost (Chen e Guestrin, 2016) pôs o freio dentro da própria conta. Ele aproxima a perda de cada peça por uma parábola, com
      o gradiente gᵢ e a curvatura hᵢ (que não é a árvore h<sub>m</sub>), e acrescenta uma penalidade. Numa folha de valor w, só
      importam duas somas, G = Σgᵢ e H = Σhᵢ:
    </p>
    <div class="formula">
      objetivo ≈ Σ<sub>folhas</sub> [G·w + ½(H + λ)·w²]<br>+ γ·(número de folhas)<br><br>melhor valor: w* = −G/(H + λ)
    </div>
    <p>A mesma conta escolhe os cortes. O ganho de dividir um nó em esquerda (E) e direita (D) é quanto o objetivo cai:</p>
    <div class="formula">
      ganho = ½·[G<sub>E</sub>²/(H<sub>E</sub> + λ) + G<sub>D</sub>²/(H<sub>D</sub> + λ)<br>− (G<sub>E</sub> +
      G<sub>D</sub>)²/(H<sub>E</sub> + H<sub>D</sub> + λ)] − γ
    </div>
    <p>
      No log loss, gᵢ = pᵢ − yᵢ e hᵢ = pᵢ(1 − pᵢ). Com λ = 0, w* é o passo de Newton da seção anterior. O <strong>λ</strong> (lambda)
      encolhe sobretudo as folhas pequenas. A de 4 peças, com G = −1 e H = 1, cai de 1 para 0,5 com λ = 1. A de uma peça só, com
      H = 0,0475, despenca de 20 para 0,91. No <code>HistGradientBoosting</code> do scikit-learn, λ se chama
      <code>l2_regularization</code>. O <strong>γ</strong> (gama) é um custo fixo por folha: um corte que não o paga não fica.
    </p>
    <p>
      Divida as 4 peças em {1, 1} e {0, 1}, com λ = 1 e γ = 0. À esquerda, G = −1 e H = 0,5. À direita, G = 0 e H = 0,5. O ganho é
      ½·(1/1,5 + 0 − 1/2) ≈ 0,083.
    </p>
    <p>As bibliotecas de hoje somam a isso mais algumas ideias:</p>
    ${tabela(
      ['Ideia', 'Quem usa', 'O que muda'],
      [
        [
          'Histogramas: até 255 faixas por coluna',
          'LightGBM, XGBoost (<code>hist</code>), HistGradientBoosting',
          'O treino fica dezenas de vezes mais rápido, com perda mínima de precisão.',
        ],
        [
          'Crescer pela folha de maior ganho',
          'LightGBM, HistGradientBoosting (<code>max_leaf_nodes</code>)',
          'As árvores saem assimétricas, limitadas pelo número de folhas.',
        ],
        [
          'Um lado para os faltantes em cada corte',
          'XGBoost, LightGBM e HistGradientBoosting o aprendem; no CatBoost, ele é fixo',
          'O NaN entra sem imputação, e a falta vira informação.',
        ],
        [
          'Categóricas nativas',
          'LightGBM, CatBoost, HistGradientBoosting e o XGBoost recente',
          'Um corte separa grupos de categorias, sem one-hot.',
        ],
        [
          'Boosting e médias do alvo ordenados',
          'CatBoost',
          'Cada linha só usa o alvo das anteriores. Evita o vazamento de codificar a categoria com o alvo da própria linha.',
        ],
      ],
    )}

    <h2>AdaBoost é boosting com perda exponencial</h2>
    <p>
      O AdaBoost (Freund e Schapire, 1997) nasceu antes do gradient boosting. Só depois se viu que ele é um caso da mesma ideia.
      Escreva os rótulos como −1 e +1. O produto y·F é a <strong>margem</strong>: positiva no acerto, negativa no erro. O AdaBoost
      minimiza a perda exponencial, e<sup>−yF</sup>.
    </p>
    <p>
      Daí sai o α. Ao somar α·h ao modelo, a perda dos acertos é multiplicada por e<sup>−α</sup>, e a dos erros, por e<sup>α</sup>. Com
      os pesos somando 1, basta igualar a derivada a zero:
    </p>
    <div class="formula">
      perda = (1 − ε)·e<sup>−α</sup> + ε·e<sup>α</sup><br>−(1 − ε)·e<sup>−α</sup> + ε·e<sup>α</sup> = 0<br>e<sup>2α</sup> = (1 − ε)/ε<br>α
      = ½·ln((1 − ε)/ε)
    </div>
    <p>
      O novo peso de um exemplo, wᵢ·e<sup>−α·yᵢ·h(xᵢ)</sup>, é a própria perda dele. Com ε = 0,1, α = ½·ln 9 ≈ 1,10. Os erros são
      multiplicados por e<sup>α</sup> = 3, e os acertos, por 1/3. Os dois grupos ficam com o mesmo peso: 0,1 × 3 = 0,9/3 = 0,3. Depois
      de normalizar, o modelo recém-treinado tem erro de exatamente 0,5. O próximo é obrigado a trazer algo novo.
    </p>
    <p>
      Essa insistência tem um risco. Um exemplo de rótulo errado, na margem −3, pesa e³ ≈ 20,1. No log loss, o pseudo-resíduo dele
      seria 0,95, e nunca passaria de 1. Para ver o que o ruído faz, trocamos ao acaso parte dos rótulos do treino:
    </p>
    ${figuraRuido()}
    <p>
      Então a culpa é da perda exponencial? A figura não prova isso, porque os modelos diferem em mais de uma coisa. O AdaBoost dá o
      passo inteiro, e o gradient boosting usa taxa 0,1. Mudamos uma coisa de cada vez, com 30% dos rótulos trocados:
    </p>
    <ul>
      <li>
        <strong>Só a perda.</strong> Com a exponencial, o gradient boosting perde ${pontosPerdidos.exponencial} pontos, como perdia com
        o log loss.
      </li>
      <li>
        <strong>Só a taxa.</strong> Com log loss e taxa 1,0, ele perde ${pontosPerdidos.taxaUm}, mais que o AdaBoost. E o
        AdaBoost com taxa 0,1 perde só ${pontosPerdidos.adaBoostLento}: termina em ${n2(ACURACIA_DO_ADABOOST_LENTO)}, junto com os melhores
        da figura.
      </li>
      <li>
        <strong>Só a profundidade.</strong> Com tocos, o AdaBoost perde ${pontosPerdidos.tocos}. Tocos mal conseguem decorar o ruído,
        mas também partem de uma acurácia bem menor, ${n2(ACURACIA_DOS_TOCOS)}.
      </li>
    </ul>
    <p>
      Nestes dados, o que protege do ruído é dar passos curtos e parar cedo. E fica uma lição de método: antes de explicar uma
      diferença, mude uma coisa de cada vez.
    </p>

    <h2>Os três botões: taxa, rodadas e profundidade</h2>
    <p>
      <strong>Taxa e rodadas andam juntas.</strong> Encolher cada árvore (<em>shrinkage</em>) obriga a usar mais árvores. Estas são as
      curvas da etapa 3 do projeto, com profundidade 3:
    </p>
    ${figuraTaxas()}
    <p>
      A taxa menor tem um fundo um pouco mais baixo e muito mais largo. Com taxa 0,1, passar 100 rodadas do ponto leva o log loss de
      ${depoisDoFundo(0.1, 0)} a ${depoisDoFundo(0.1, 100)}. Com taxa 1,0, bastam 20 para ir de ${depoisDoFundo(1, 0)} a
      ${depoisDoFundo(1, 20)}. No laboratório desta lição, mova o <code>learning_rate</code> e veja o fundo mudar de lugar.
    </p>
    <p class="destaque">
      ⚠️ A acurácia esconde o overfitting do boosting. Em 20 bases simuladas, com taxa 1,0, o log loss em dados novos teve o fundo
      perto da rodada ${noFundo.rodada}, em ${n2(noFundo.logLoss)}, e chegou a ${n2(noFim.logLoss)} na rodada ${noFim.rodada}. No mesmo
      trecho, a acurácia média <em>subiu</em> de ${porcento(noFundo.acuracia, 1)} para ${porcento(noFim.acuracia, 1)}. O modelo ainda
      acerta a classe, mas diz quase 0 ou quase 1 para tudo, inclusive quando erra.
    </p>
    <p>
      <strong>A profundidade decide quantas variáveis podem interagir.</strong> Há interação quando o efeito de uma variável depende
      de outra. Um toco olha uma variável só. Uma soma de tocos, por maior que seja, é um modelo <strong>aditivo</strong>:
      F(x) = f₁(x₁) + f₂(x₂) + … Com profundidade 2, entram os pares; com 3, os trios. Veja o R² no teste de duas regressões, com
      2.000 linhas e 500 rodadas (médias de 20 bases):
    </p>
    ${tabela(
      ['Alvo', 'Prof. 1', 'Prof. 2', 'Prof. 3'],
      porProfundidade.map(({ alvo, r2 }) => [alvo, ...r2.map(n3)]),
    )}
    <p>
      Profundidade que sobra custa pouco. A que falta, nenhum número de rodadas repõe. Na fundição, a pressão baixa só faz bolhas com o
      metal frio. Das peças do teste nessa situação, ${porcento(regiaoFria.real)} são porosas. O modelo aditivo prevê
      ${porcento(regiaoFria.aditivo)}, e o que pode combinar variáveis, ${porcento(regiaoFria.livre)}.
    </p>
    <p>
      <em>The Elements of Statistical Learning</em> recomenda começar com 4 a 8 folhas por árvore. O padrão do
      <code>HistGradientBoosting</code> é maior: <code>max_leaf_nodes=31</code>. Há outros freios para a variância, que não medimos
      aqui: <code>min_samples_leaf</code>, <code>l2_regularization</code>, <code>max_features</code> e, no
      <code>GradientBoosting</code>, o <code>subsample</code>, que treina cada árvore numa parte sorteada das linhas (o gradient
      boosting estocástico de Friedman, 2002).
    </p>

    <h2>Parada antecipada sem se enganar</h2>
    <p>
      No treino, a perda continua caindo muito depois da hora de parar. O número de rodadas tem de ser escolhido em dados que as
      árvores não viram. Com <code>early_stopping=True</code>, o <code>HistGradientBoosting</code> reserva uma fração do treino,
      <code>validation_fraction</code>. Ele para quando a perda ali fica <code>n_iter_no_change</code> rodadas sem melhorar. As
      árvores dessa espera ficam no modelo.
    </p>
    <p class="destaque">
      ⚠️ O padrão é <code>early_stopping='auto'</code>, que só liga a parada acima de 10.000 linhas. Numa base menor, passe
      <code>True</code>, ou o modelo treina todas as rodadas de <code>max_iter</code>.
    </p>
    <p>
      Na etapa 4 do projeto, com taxa 0,1 e teto de 1.000 rodadas, o treino parou na rodada ${parada.rodada}. O log loss no teste foi
      ${n3(parada.logLoss)}, contra ${n3(parada.semParar)} com as 1.000. Quem trapaceasse, escolhendo a rodada pelo próprio teste,
      conseguiria ${n3(parada.ideal.logLoss)}, na rodada ${parada.ideal.rodada}. A parada honesta ficou a menos de 0,002 disso.
    </p>
    <p>
      A armadilha é relatar o mínimo da validação como o desempenho do modelo. Esse mínimo foi escolhido por ser baixo, e parte dele é
      sorte. Simulamos 1.000 lotes da fundição. Em cada um, escolhemos a rodada com 300 peças de validação e conferimos em 20.000 peças
      novas. O log loss verdadeiro ficou, em média, ${n3(otimismo.medio)} acima do relatado. O otimismo é pequeno perto do acaso de uma
      validação tão curta: em 95% dos lotes, a diferença foi de ${comSinal(otimismo.de)} a ${comSinal(otimismo.ate)}.
    </p>
    <p>
      O treino ajusta, a validação escolhe, e um teste intocado dá o número do relatório. Com poucas centenas de linhas, as que
      ficam reservadas fazem falta, e a parada <a href="#/ml/overfitting/teoria">pode até piorar o modelo</a>. Aí, use
      <a href="#/ml/validacao-cruzada">validação cruzada</a>.
    </p>

    <h2>Probabilidades: quem sai calibrado</h2>
    <p>
      Um modelo é <strong>calibrado</strong> se, das peças a que ele dá 0,3, cerca de 30% são positivas. Para medir, separe as previsões
      em 10 faixas e compare, em cada uma, a probabilidade média com a fração de positivos. A média dessas distâncias, ponderada pelo
      tamanho das faixas, é o <strong>ECE</strong>, o erro esperado de calibração. Estas são as médias de 20 bases, com 3.000 linhas de
      treino e 3.000 de teste:
    </p>
    ${tabela(
      ['Modelo', 'Acurácia', 'Log loss', 'ECE', 'Faixa prevista'],
      calibracao.map(({ modelo, acuracia, logLoss, ece, faixa }) => [
        modelo,
        n3(acuracia),
        n3(logLoss),
        n3(ece),
        faixa.map(faixa[0] > 0.1 ? n2 : n3).join(' a '),
      ]),
    )}
    <p>
      O boosting com log loss sai bem calibrado, até passar do ponto. Depois fica confiante demais: nas duas linhas do meio, a acurácia
      é quase a mesma, e o ECE triplica. O AdaBoost tem o defeito oposto. As probabilidades dele ficam espremidas perto de 0,5.
    </p>
    <p>
      Niculescu-Mizil e Caruana (2005) mostraram que isso se conserta depois do treino, com uma curva que leva o escore à
      probabilidade. É o que faz o <code>CalibratedClassifierCV</code>, com <code>method='sigmoid'</code> (o método de Platt) ou
      <code>'isotonic'</code>. A curva tem de ser ajustada em dados que o modelo não viu. Com a sigmoide, o ECE do nosso AdaBoost caiu
      de ${n3(calibracao[0].ece)} para ${n3(ECE_DO_ADABOOST_CALIBRADO)}.
    </p>

    <h2>Stacking sem vazamento</h2>
    <p>
      No stacking (Wolpert, 1992), as previsões dos modelos de base viram as features do meta-modelo. Mas quais previsões? Se forem as
      que eles fazem no próprio treino, quem decorou parece um gênio.
    </p>
    <p>
      O certo é usar previsões <strong>fora do fold</strong> (<em>out-of-fold</em>). Divida o treino em 5 folds, e preveja cada um com
      modelos treinados nos outros quatro. Assim, nenhuma previsão conhece o rótulo da sua linha. Medimos a acurácia dos dois jeitos,
      com 1.500 linhas de treino e 1.500 de teste:
    </p>
    ${tabela(
      ['Modelo', 'Treino', 'Teste'],
      [
        ...empilhamento.modelos.map(({ nome, treino, teste }) => [nome, n3(treino), n3(teste)]),
        [
          'Meta-modelo com as previsões do treino',
          '—',
          `${n3(dentro.teste)} (log loss ${n3(dentro.logLoss)})`,
        ],
        ['Meta-modelo com previsões fora do fold', '—', `${n3(fora.teste)} (log loss ${n3(fora.logLoss)})`],
        ['Média simples das três probabilidades', '—', n3(empilhamento.mediaSimples)],
      ],
    )}
    <p>
      O meta-modelo é uma logística, e os pesos dela contam a história. Com as previsões do treino, a árvore, o k-NN e a logística
      recebem ${emLista(dentro.pesos.map(n2))}. O comitê vira uma cópia da árvore, o pior dos três. Fora do fold, os pesos são
      ${emLista(fora.pesos.map(n2))}, e quem manda é o k-NN. O <code>StackingClassifier</code> já faz assim, com 5 folds por padrão.
    </p>
    <p>
      Mesmo bem feito, o ganho é pequeno: ${n3(fora.teste)}, contra ${n3(empilhamento.modelos[1].teste)} do k-NN sozinho. Os três
      modelos erram muitos dos mesmos casos, com correlações de ${empilhamento.correlacaoDosErros.map(n2).join(' a ')} entre os erros.
      Em 20 bases como essa, o stacking venceu o melhor modelo de base em ${empilhamento.ganho.bases}, e o ganho médio foi de
      ${n3(empilhamento.ganho.medio)}.
    </p>
    <p>
      E pode não haver ganho. Na etapa 8 do projeto, empilhar o boosting com uma logística dá log loss ${n3(medidas.pilha)}, contra
      ${n3(umidade.logLoss)} do boosting sozinho. Repetimos em 20 lotes, e o comitê perdeu em ${emVinteLotes.pilhaPerde}: na média,
      ${n3(comite.probabilidades)} contra ${n3(comite.boosting)}.
    </p>
    <p>
      A piora vem do meta-modelo. Ele soma probabilidades e passa o resultado por outra sigmoide, o que entorta previsões que já eram
      boas. Se ele recebe as log-odds, ln(p/(1 − p)), o comitê volta a ${n3(comite.logOdds)} e apenas empata. Já o custo é certo: cada
      modelo a mais é outro para treinar, versionar e monitorar.
    </p>

    <h2>Onde o boosting perde</h2>
    <p>
      Grinsztajn, Oyallon e Varoquaux (2022) compararam modelos em 45 bases de tabela de tamanho médio, com cerca de 10 mil linhas. Os de
      árvores continuavam à frente das redes neurais. Isso não quer dizer que o boosting vença sempre. Veja o log loss no teste em dois
      problemas simulados, com 10 colunas (médias de 20 bases):
    </p>
    ${tabela(
      ['Alvo e linhas de treino', 'Logística', 'Random forest', 'Boosting com parada'],
      disputas.map(({ alvo, linhas, logLoss }) => [
        `${alvo}, ${formatar(linhas, 0)}`,
        ...logLoss.map((valor) =>
          valor === Math.min(...logLoss) ? `<strong>${n3(valor)}</strong>` : n3(valor),
        ),
      ]),
    )}
    <p>
      <strong>Quando a relação é linear, o modelo linear vence.</strong> Ele já nasce com a forma certa, e as árvores gastam dados para
      imitar uma rampa com degraus. A logística com 300 linhas empatou com um boosting de tocos com 3.000: ${n3(disputas[0]!.logLoss[0]!)} e
      ${n3(TOCOS_NO_LINEAR)}. Com degraus e interação, a ordem se inverte.
    </p>
    <p>
      <strong>Árvores não extrapolam.</strong> Treinamos um boosting em y = 3x, com um pouco de ruído e x entre 0 e 10. Em x = 9,5, ele
      previu ${n1(extrapolacao.emNoveEMeio)}, e o certo é 28,5. Em x = 12, 15 e 20, o certo é 36, 45 e 60, e ele previu
      ${n1(extrapolacao.depoisDoFim)} nas três vezes. Depois do último corte, tudo cai nas mesmas folhas. Uma regressão linear previu
      ${emLista(extrapolacao.reta.map(n1))}. Se o alvo tem tendência, modele-a à parte ou preveja as diferenças, como em
      <a href="#/ml/series-temporais">Séries temporais</a>.
    </p>

    <h2>Categóricas, faltantes e regras de negócio</h2>
    <p>O <code>HistGradientBoosting</code> tem três recursos que você usa nas etapas 6 e 7 do projeto:</p>
    <ul>
      <li>
        <strong>Categóricas nativas.</strong> Passe <code>categorical_features='from_dtype'</code>, com colunas do tipo
        <code>category</code> do pandas, ou uma lista de índices. No scikit-learn 1.4, o parâmetro é necessário, porque o padrão ainda não
        lê o tipo da coluna. Cada corte ordena as categorias pelo gradiente e as divide em dois grupos. Com os 24 moldes, o log loss foi
        ${n3(moldes.nativo)} assim, ${n3(moldes.oneHot)} com one-hot e ${n3(moldes.codigos)} com códigos inteiros. Na média de 20 lotes,
        os três quase empatam (${emLista([emVinteLotes.nativo, emVinteLotes.oneHot, emVinteLotes.codigos].map(n3))}).
        Aqui, a vantagem é não ter de codificar nada.
      </li>
      <li>
        <strong>Valores faltantes.</strong> Cada corte experimenta mandar os NaN para um lado e para o outro, e fica com o melhor. Na
        fundição, o sensor falha mais com o molde frio, que também dá mais bolhas. Para as ${sensorFalho.pecas} peças do teste com sensor
        falho, o modelo que viu o NaN previu ${porcento(sensorFalho.nativo)} de risco, em média. O que recebeu a mediana previu
        ${porcento(sensorFalho.imputado)}. Saíram porosas ${porcento(sensorFalho.real)}, uma taxa que oscila muito num grupo tão pequeno:
        o risco verdadeiro delas, que a simulação conhece, é ${porcento(RISCO_COM_SENSOR_FALHO)}. Manter o NaN deu um log loss menor em
        ${emVinteLotes.vazioVenceMediana} de 20 lotes.
      </li>
      <li>
        <strong>Restrições.</strong> <code>monotonic_cst</code> obriga a previsão a nunca descer (1) ou a nunca subir (−1) quando uma
        variável cresce. <code>interaction_cst</code> diz quais variáveis podem se combinar numa árvore. A física diz que o risco de bolhas
        sobe com a umidade. No modelo livre, ele descia em algum trecho para ${umidade.violacoes} de 300 peças. Com
        <code>monotonic_cst={'umidade': 1}</code>, para nenhuma. E a regra saiu de graça: o log loss foi de ${n3(moldes.nativo)} a
        ${n3(umidade.logLoss)}.
      </li>
    </ul>
    <p class="destaque">
      ⚠️ Confira a restrição depois de treinar. No scikit-learn 1.4, o que roda neste curso, o <code>HistGradientBoosting</code> passa as
      colunas categóricas para a frente e não reordena <code>monotonic_cst</code>. Com as categóricas no fim da tabela do projeto, a
      restrição caiu em outra coluna, sem aviso, e as violações subiram de ${umidade.violacoes} para ${VIOLACOES_NA_COLUNA_ERRADA}. O
      defeito, a <em>issue</em> 28898 da biblioteca, foi corrigido na versão 1.5. Um teste de cinco linhas o pega em qualquer versão: varie
      a umidade e veja se a previsão nunca cai.
    </p>

    <h2>Custo e produção</h2>
    <p>
      Medimos quatro classificadores de 100 árvores, com 15.000 linhas e 20 colunas, num núcleo de um computador comum. São médias de 5
      bases. No navegador, tudo demora algumas vezes mais: repare nas proporções.
    </p>
    ${tabela(
      ['Modelo', 'Treinar', 'Prever 5.000 linhas', 'Acurácia'],
      tempos.map(({ modelo, treino, previsao, acuracia }) => [
        modelo,
        `≈&nbsp;${formatar(treino, treino < 1 ? 1 : 0)}&nbsp;s`,
        `≈&nbsp;${previsao}&nbsp;ms`,
        n3(acuracia),
      ]),
    )}
    <p>
      Com a mesma profundidade, os histogramas treinam dezenas de vezes mais depressa, e a acurácia quase não muda. Em produção, há mais
      quatro coisas a vigiar:
    </p>
    <ul>
      <li>
        <strong>Latência.</strong> Cada previsão desce todas as árvores. O tempo é proporcional às rodadas vezes a profundidade, e baixar
        a taxa tem esse preço.
      </li>
      <li>
        <strong>Retreino.</strong> O boosting não aprende aos poucos com dados novos. <code>warm_start=True</code> acrescenta árvores, mas
        não revê as antigas. O usual é treinar do zero numa janela recente.
      </li>
      <li>
        <strong>Mudança nos dados.</strong> Se um sensor sai da faixa do treino, a previsão trava no valor da borda, sem aviso. Monitore a
        faixa das entradas.
      </li>
      <li>
        <strong>Explicação.</strong> A importância calculada pelo ganho dos cortes favorece as colunas com muitos valores distintos.
        Prefira a importância por permutação ou os valores SHAP, de <a href="#/ml/explicabilidade">Explicabilidade</a>.
      </li>
    </ul>

    <h2>Qual combinação usar, por perguntas</h2>
    <p>Desça pelas perguntas até sair por uma delas. A resposta é o primeiro modelo a experimentar; a validação dá a palavra final.</p>
    ${figuraEscolha()}
    ${tabela(
      ['Pergunta', 'Se sim', 'Por quê'],
      [
        [
          'É imagem, texto ou som?',
          'Rede neural',
          'Um pixel sozinho não diz nada, e a árvore corta uma coluna por vez.',
        ],
        [
          'A relação é quase linear, ou há poucas centenas de linhas?',
          'Comece pela logística ou pela linear, com regularização',
          'Poucos parâmetros pedem poucos dados.',
        ],
        [
          'Vai prever fora da faixa do treino?',
          'Modelo linear, ou a tendência à parte',
          'Depois do último corte, a árvore repete a mesma folha.',
        ],
        ['Quer robustez com pouco ajuste?', 'Random forest', 'Não há taxa nem hora de parar para acertar.'],
        [
          'Há muitos rótulos errados?',
          'Boosting com log loss, taxa pequena e parada antecipada, ou random forest; evite o AdaBoost com a taxa padrão, 1,0',
          'Passos inteiros e rodadas demais decoram o ruído.',
        ],
        [
          'A decisão usa a probabilidade?',
          'Acompanhe o log loss e confira a calibração',
          'A acurácia não vê o excesso de confiança.',
        ],
        [
          'Há modelos bons e diferentes, e cada milésimo conta?',
          'Stacking com previsões fora do fold',
          'O ganho é pequeno e precisa pagar a manutenção.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Bagging e random forest:</strong> quando o modelo de base tem variância alta. São robustos, pedem pouco ajuste e treinam
        em paralelo, com <code>n_jobs=-1</code>.
      </li>
      <li>
        <strong>Gradient boosting e as suas versões rápidas:</strong> em tabelas médias e grandes, costuma ser o mais forte. Fixe uma taxa
        pequena, deixe a parada antecipada escolher as rodadas e ajuste o tamanho das árvores.
      </li>
      <li><strong>AdaBoost:</strong> hoje serve mais para aprender a ideia. Se for usá-lo, que seja com rótulos limpos ou com taxa pequena.</li>
      <li>
        <strong>Stacking e votação:</strong> quando você já tem vários modelos bons e diferentes. São comuns em competições, em que um
        milésimo decide.
      </li>
    </ul>
    <p class="destaque">
      💡 Numa random forest, mais árvores não causam overfitting. No boosting, rodadas demais causam. Escolha o número delas pela
      validação ou pela parada antecipada (<code>n_iter_no_change</code>).
    </p>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Costumam prever melhor que um modelo sozinho.</li>
          <li>O bagging é estável e treina em paralelo.</li>
          <li>O boosting está entre os melhores em tabelas, e aceita categóricas e faltantes.</li>
          <li>Parado na hora certa, ele dá boas probabilidades.</li>
          <li>Restrições monotônicas põem no modelo as regras do negócio e da física.</li>
          <li>O stacking junta famílias diferentes de modelos.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Centenas de árvores são mais difíceis de interpretar que uma.</li>
          <li>O treino e a previsão demoram mais.</li>
          <li>O boosting é sequencial e sensível aos hiperparâmetros; o AdaBoost, também aos rótulos errados.</li>
          <li>Árvores não extrapolam.</li>
          <li>A acurácia esconde o overfitting das probabilidades.</li>
          <li>O stacking é complexo, e vaza se usar as previsões do treino.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      <strong>1. Voto rígido e voto suave.</strong> Três modelos dão a uma compra as probabilidades de fraude 0,9, 0,4 e 0,45. No voto
      rígido, um diz fraude e dois dizem que não: a compra passa. No voto suave, a média é (0,9 + 0,4 + 0,45)/3 = 1,75/3 ≈ 0,58, acima de
      0,5: é fraude. O voto suave ouve a convicção de cada um.
    </p>
    <p>
      <strong>2. O peso no AdaBoost.</strong> Um toco com ε = 0,1 recebe α = ½·ln(0,9/0,1) = ½·ln 9 ≈ 1,10. Outro, com ε = 0,4, recebe
      α = ½·ln 1,5 ≈ 0,20. O primeiro vence sozinho cinco iguais ao segundo.
    </p>
    <p>
      <strong>3. Duas rodadas de gradient boosting.</strong> Os dados são x = [1; 2; 3; 4] e y = [1; 1; 5; 5], e a taxa é 0,5.
    </p>
    <ol>
      <li>F₀ é a média, 3. Os resíduos são [−2; −2; 2; 2].</li>
      <li>
        O toco h₁ corta em x = 2,5 e prevê −2 à esquerda e +2 à direita. Somando a metade, F₁ = [2; 2; 4; 4]. Os resíduos passam a
        [−1; −1; 1; 1].
      </li>
      <li>O toco h₂ corta no mesmo lugar e prevê −1 e +1. Somando a metade, F₂ = [1,5; 1,5; 4,5; 4,5].</li>
    </ol>
    <p>A cada rodada, o resíduo cai à metade, e o MSE, a um quarto: 4, depois 1, depois 0,25.</p>
    ${figuraRodadas()}
    <p>
      <strong>4. Da probabilidade à decisão.</strong> Na fundição, o raio-X custa R$&nbsp;10, e uma peça porosa que escapa, R$&nbsp;60.
      Examinar uma peça custa sempre 10. Não examinar custa, em média, 60·p. Vale examinar quando p > 10/60 ≈ 0,167. É a regra
      da regressão logística, com um falso positivo de 10 e um falso negativo de 60 − 10 = 50. Na etapa 8 do
      projeto, uma busca na validação chega ao limiar ${n2(medidas.limiar)}. No teste, o
      custo por mil peças fica em ${reais(custo.modelo)}, contra ${reais(custo.todas)} examinando todas e ${reais(custo.nenhuma)} sem
      examinar nenhuma.
    </p>
    <p>
      A busca teve sorte de cair tão perto da conta. Em 20 lotes, ela deu limiares de ${n2(limiar.de)} a ${n2(limiar.ate)}, e usar 10/60
      direto saiu mais barato em ${limiar.contaVence} deles. Com probabilidades calibradas, prefira a conta: ela não depende do acaso da
      validação.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      Os dados são os do projeto guiado. <code>Ttr</code> é o DataFrame de treino, com categóricas e vazios, e <code>Xtr</code> tem só as
      colunas numéricas, já preenchidas. <code>tabela(valid)</code> e <code>Xva</code> são os equivalentes da validação.
    </p>
    ${codigo(py`
      from sklearn.calibration import CalibratedClassifierCV
      from sklearn.ensemble import (AdaBoostClassifier, BaggingClassifier,
                                    HistGradientBoostingClassifier,
                                    StackingClassifier, VotingClassifier)
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import log_loss
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.tree import DecisionTreeClassifier

      # Gradient boosting com parada antecipada
      boosting = HistGradientBoostingClassifier(
          learning_rate=0.1, max_iter=1000, max_leaf_nodes=31, l2_regularization=1.0,
          early_stopping=True, validation_fraction=0.2, n_iter_no_change=20,
          categorical_features='from_dtype',  # na versão 1.4, categóricas primeiro
          monotonic_cst={'umidade': 1}, random_state=42)
      boosting.fit(Ttr, ytr)
      print('rodadas:', boosting.n_iter_)

      # A curva de validação, rodada a rodada
      curva = [log_loss(yva, p) for p in boosting.staged_predict_proba(tabela(valid))]

      # Bagging de árvores, em todos os núcleos
      bagging = BaggingClassifier(DecisionTreeClassifier(), n_estimators=100,
                                  n_jobs=-1, random_state=42)

      # AdaBoost de tocos (da versão 1.6 em diante, tire o algorithm)
      ada = AdaBoostClassifier(n_estimators=100, algorithm='SAMME', random_state=42)

      # Voto suave
      logistica = make_pipeline(StandardScaler(), LogisticRegression())
      arvore = DecisionTreeClassifier(max_depth=4, random_state=42)
      votacao = VotingClassifier([('log', logistica), ('arv', arvore)], voting='soft')

      # Stacking, com previsões fora do fold
      hgb = HistGradientBoostingClassifier(early_stopping=True, random_state=42)
      knn = make_pipeline(StandardScaler(), KNeighborsClassifier(15))
      pilha = StackingClassifier([('hgb', hgb), ('knn', knn)],
                                 final_estimator=LogisticRegression(), cv=5)

      # Calibração, ajustada em folds que o modelo não viu
      calibrado = CalibratedClassifierCV(ada, method='isotonic', cv=5)

      for modelo in (bagging, ada, votacao, pilha, calibrado):
          modelo.fit(Xtr, ytr)
          print(type(modelo).__name__, round(log_loss(yva, modelo.predict_proba(Xva)), 3))
    `)}
    <p>
      XGBoost, LightGBM e CatBoost têm a mesma interface, com <code>fit</code> e <code>predict</code>, mas não rodam no Python deste curso.
      Os nomes mudam. O λ é <code>reg_lambda</code> no XGBoost e no LightGBM, e <code>l2_leaf_reg</code> no CatBoost. As rodadas são
      <code>n_estimators</code> nos dois primeiros, e <code>iterations</code> no terceiro.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Nos livros:</strong> o capítulo 8 de <em>An Introduction to Statistical Learning</em> apresenta bagging e boosting. O
        capítulo 10 de <em>The Elements of Statistical Learning</em> faz as contas.
      </li>
      <li>
        <strong>O AdaBoost visto pela estatística:</strong> Friedman, Hastie e Tibshirani (2000), <em>Additive Logistic Regression</em>, o
        artigo que o ligou à perda exponencial e ao log loss.
      </li>
      <li>
        <strong>Margens:</strong> por que, com rótulos limpos, o erro do AdaBoost no teste pode continuar caindo depois de zerar no treino?
        Schapire, Freund, Bartlett e Lee (1998), <em>Boosting the Margin</em>.
      </li>
      <li>
        <strong>O vazamento do alvo e o boosting ordenado:</strong> Prokhorenkova e outros (2018), <em>CatBoost: Unbiased Boosting with
        Categorical Features</em>.
      </li>
      <li>
        <strong>Calibração:</strong> Niculescu-Mizil e Caruana (2005), <em>Predicting Good Probabilities with Supervised Learning</em>.
      </li>
      <li>
        <strong>Como procurar a taxa, as folhas e o λ:</strong> <a href="#/ml/ajuste-hiperparametros">Ajuste de hiperparâmetros</a>.
      </li>
      <li>
        <strong>Além das árvores e da média:</strong> o boosting também aceita retas e splines como modelos de base. E pode prever uma
        distribuição inteira, como no NGBoost, de Duan e outros (2020).
      </li>
    </ul>
  `;
}
