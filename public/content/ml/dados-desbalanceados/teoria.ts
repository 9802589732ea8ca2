/*
 * Builds the theory page of a lesson on imbalanced classes as one HTML string, mixing Portuguese
 * prose, formulas, tables, figures and a Python listing. Numbers reach the text by two routes:
 * some are typed into the prose, as in the bank example, and others are read from the project's
 * measurements and from the figures in ./dados, then passed through the number formatters. Two
 * tiny helpers add currency and bold, and two constants hold a reused link and the listing. The
 * exported function derives the class ratio first, because the section on weights and thresholds
 * needs it in several places, and then fills the template from top to bottom. Nothing here trains
 * a model or changes the imported data.
 */
import { formatar, inteiro, n2, n3, n4, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/dados-desbalanceados';
import {
  CORRECOES,
  INTERVALO_DA_AP,
  maisBarato,
  melhorF1,
  porLimiar,
  repeticoes,
  sorteios,
  TETO,
  vazamento,
} from './dados';
import {
  figuraCorrecoes,
  figuraCustos,
  figuraLimiares,
  figuraMatrizes,
  figuraOrdem,
  figuraSmote,
} from './figuras';

/**
 * Puts the currency sign in front and leaves the number formatting to inteiro, so callers pass a
 * plain number and must not add their own "R$". It also receives differences worked out on the
 * spot: the bank baseline costs 500 × 100 = 50.000, and the threshold 0,5 costs 500 × 13 + 20 ×
 * 225 = 11.000, so the saving passed in is 50.000 − 11.000 = 39.000. At 0,6 the cost is 13.500 +
 * 1.260 = 14.760 and the saving 35.240. The 50.000 is typed both in the table and in those
 * subtractions, so a change of costs has to reach each place.
 */
const reais = (valor: number) => `R$ ${inteiro(valor)}`;
/**
 * Wraps text that is already formatted, so it has to run after inteiro or n2 and its result is
 * markup, not a number. The threshold table calls it with caso === maisBarato and caso ===
 * melhorF1, which compare object identity: the highlight appears when those two are the very
 * objects held in porLimiar. A copy with equal fields would leave the cell plain, with no error to
 * show for it. The table also drops the first and last entries with slice(1, -1), so a winner
 * sitting at either end of porLimiar would have no row to highlight.
 */
const negritoSe = (condicao: boolean, texto: string) => (condicao ? `<strong>${texto}</strong>` : texto);

/**
 * Kept as a constant because the page uses it twice, in different grammatical roles: once in the
 * middle of a sentence, after "correção de prevalência de", and once as the subject that opens
 * "ensina a calculá-lo". A new link text has to read well in both, including the singular verb in
 * the second. The string is ready-made markup and goes straight into the template. The target is a
 * hash route to the topic itself, without the /teoria ending that the page's other lesson links
 * carry.
 */
const METRICAS = '<a href="#/ml/avaliacao-classificacao">Métricas de classificação</a>';

/**
 * Python shown to the reader through codigo, not run here. The f-string braces survive because a
 * JavaScript template evaluates just a dollar sign followed by a brace; adding that pair, or a
 * backtick, would break the listing. Its order matters: split first, resample inside the pipeline
 * so each fold's held-out part stays untouched, and scale before SMOTE, which measures distances.
 * The seeded folds give each candidate the same splits. The threshold comes from out-of-fold
 * scores, trying 0.05 to 0.95 in steps of 0.05, and argmin keeps the lowest one on a tie. With 27
 * misses and 63 false alarms, custo gives 500 × 27 + 20 × 63 = 14.760.
 */
const LISTAGEM = py`
  import numpy as np
  from sklearn.ensemble import RandomForestClassifier
  from sklearn.linear_model import LogisticRegression
  from sklearn.metrics import (average_precision_score, classification_report,
                               confusion_matrix, precision_recall_curve)
  from sklearn.model_selection import (StratifiedKFold, cross_val_predict,
                                       cross_val_score, train_test_split)
  from sklearn.preprocessing import StandardScaler
  from imblearn.over_sampling import SMOTE, RandomOverSampler
  from imblearn.pipeline import Pipeline  # não confunda com o do scikit-learn
  from imblearn.under_sampling import RandomUnderSampler

  # 1. Separe antes de tudo, mantendo a proporção das classes
  X_treino, X_teste, y_treino, y_teste = train_test_split(
      X, y, test_size=0.2, stratify=y, random_state=42)

  # 2. Pesos por classe
  logistica = Pipeline([
      ('escala', StandardScaler()),
      ('modelo', LogisticRegression(class_weight='balanced', max_iter=1000))])
  # Em árvores profundas, os pesos quase não agem: conte com o limiar, no passo 5
  floresta = RandomForestClassifier(class_weight='balanced_subsample', random_state=0)

  # 3. Reamostragem dentro do pipeline: só o treino de cada fold passa por ela
  def com(amostrador):
      return Pipeline([
          ('escala', StandardScaler()),  # o SMOTE usa distâncias
          ('amostrador', amostrador),
          ('modelo', LogisticRegression(max_iter=1000))])

  candidatos = {
      'sem correção': com('passthrough'),
      'pesos': logistica,
      'floresta com pesos': floresta,
      'SMOTE': com(SMOTE(k_neighbors=5, random_state=0)),
      'cópias': com(RandomOverSampler(random_state=0)),
      'undersampling': com(RandomUnderSampler(random_state=0)),
  }
  folds = StratifiedKFold(5, shuffle=True, random_state=0)
  for nome, candidato in candidatos.items():
      notas = cross_val_score(candidato, X_treino, y_treino, cv=folds, scoring='average_precision')
      print(f'{nome}: PR-AUC {notas.mean():.3f}')

  # 4. O escolhido, no teste intocado
  modelo = candidatos['pesos']  # troque pelo que você escolheu
  prob = modelo.fit(X_treino, y_treino).predict_proba(X_teste)[:, 1]
  print(f'PR-AUC no teste: {average_precision_score(y_teste, prob):.3f}')
  print(classification_report(y_teste, (prob >= 0.5).astype(int), digits=3))
  precisoes, recalls, _ = precision_recall_curve(y_teste, prob)  # para desenhar a curva

  # 5. O limiar pelo custo, escolhido na validação e não no teste
  C_FN, C_FP = 500, 20  # um falso negativo custa 25 falsos positivos

  def custo(rotulos, marcados):
      vn, fp, fn, vp = confusion_matrix(rotulos, marcados).ravel()
      return C_FN * fn + C_FP * fp

  fora = cross_val_predict(modelo, X_treino, y_treino, cv=folds, method='predict_proba')[:, 1]
  limiares = np.linspace(0.05, 0.95, 19)  # num modelo sem correção, comece bem mais baixo
  melhor = limiares[np.argmin([custo(y_treino, fora >= t) for t in limiares])]
  print(f'limiar {melhor:.2f} | custo no teste: {custo(y_teste, prob >= melhor)}')

  # A partir do scikit-learn 1.5, a busca do limiar vem pronta:
  # from sklearn.model_selection import TunedThresholdClassifierCV
  # ajustado = TunedThresholdClassifierCV(modelo, scoring='f1', cv=5).fit(X_treino, y_treino)
  # print(ajustado.best_threshold_)
`;

/**
 * Takes no arguments and returns the whole page, rebuilt from the imported values on each call.
 * The main hazard when editing is that typed and computed numbers sit side by side. In the solved
 * example the reader sees "73 / 136" as fixed text and n3(melhorF1.precisao) as its result, and
 * "500 × 13 + 20 × 225 = 6.500 + 4.500" is followed by a computed total. If the data behind
 * melhorF1, maisBarato or medidas change, the interpolated half moves and the typed half stays, so
 * the sums on the page stop adding up. Check the surrounding sentence whenever such a value
 * changes.
 */
export function teoria(): string {
  // These are measurements from the guided project's simulated shop, while the bank example reads
  // porLimiar, maisBarato and melhorF1 from ./dados; the two have different costs, R$ 300 and R$
  // 10 here against R$ 500 and R$ 20 there. Mind two similar names: logistica holds the average
  // precision for a single test month, whereas repeticoes.logistica, used in the corrections
  // table, holds means over 20 other pairs of months. Each entry of curva needs two values in ap,
  // because they are spread into the two columns after the fraud count. The claim that both honest
  // thresholds cost less than 4% above custo.noTeste is typed text, so it depends on the values in
  // custo.
  const { treino, teste, logistica, semPeso, comPeso, equivalencia, custo, amostra, curva } = medidas;
  // Count of the common class in training, obtained by subtraction, so it holds as long as pedidos
  // counts both classes. It feeds the 'balanced' weight of a normal order, n / (2 × normais),
  // where 2 is the number of classes. As an illustration, 20.000 orders with 400 frauds leave
  // 19.600 normal ones; a fraud then weighs 20.000 / 800 = 25 and a normal order 20.000 / 39.200 =
  // 0,51, so both classes total 10.000. The page types "20.000" in the visible fraction but
  // divides by treino.pedidos underneath, and the two must agree.
  const normais = treino.pedidos - treino.fraudes;
  // Normal orders per fraud, which is also r, the ratio between the two 'balanced' weights: in (n
  // / 2f) / (n / 2m) the n and the 2 cancel and m / f remains. The page uses it three ways: as r,
  // as ln r for the shift in the logit, and as 1 / (1 + r) for the equivalent threshold. That last
  // value equals fraudes / pedidos, which is why the text can call it the prevalence. With 19.600
  // normal orders and 400 frauds, r = 49, ln r = 3,89 and the threshold is 1 / 50 = 0,02. There
  // must be at least one fraud, since dividing by zero gives Infinity here instead of an error.
  const razao = normais / treino.fraudes;

  // Interpolations are filled in reading order, and later sections lean on earlier ones: the
  // solved example goes back to the bank thresholds, and the cost section relies on the 1/30
  // derived before it. Table rows must have as many cells as headings. The corrections table looks
  // up each id from CORRECOES in logistica, boosting and com50Arvores, so a new correction needs a
  // value in all three. In ap.map(n3), map also passes the index and the array, so n3 must not
  // gain a second parameter that changes its result. The figures take no arguments, so changing a
  // number in the prose does not alter the drawing beside it.
  return html`
    <h2>O que é</h2>
    <p>
      De cada 100 transações de um cartão, uma é fraude. De cada 100 assinantes, três cancelam no mês. Numa fábrica, duas peças
      em mil saem com defeito, e uma doença rara aparece ainda menos. Um conjunto de dados é <strong>desbalanceado</strong>
      quando uma classe é muito mais frequente que a outra.
    </p>
    <p>
      A classe rara, que chamamos de positiva, costuma ser a que interessa. E é justamente a que um modelo com as opções de
      fábrica parece ignorar. Três coisas quebram ao mesmo tempo:
    </p>
    <ol>
      <li><strong>A métrica.</strong> A acurácia fica alta mesmo quando o modelo não acha nenhum caso raro.</li>
      <li><strong>O treino.</strong> Quase todas as linhas que entram na perda são da classe comum.</li>
      <li>
        <strong>A decisão.</strong> O limiar (ou corte) de 0,5, que transforma a probabilidade em "sim" ou "não", quase nunca é
        o certo.
      </li>
    </ol>
    <p>
      Vamos ver o conserto de cada uma, sem deixar o teste vazar para o treino. Depois vamos medir quais consertos fazem
      diferença. Os mais famosos não são os que mais ajudam.
    </p>

    <h2>Intuição</h2>
    <h3>Por que a acurácia engana</h3>
    <p>
      Imagine um banco com 10.000 transações, das quais 100 são fraudes. Eis um detector que cabe numa linha: responda sempre
      "legítima". Ele acerta 9.900 vezes.
    </p>
    <div class="formula">acurácia = acertos / total<br>= 9.900 / 10.000 = 99%</div>
    <p>
      E pega 0 das 100 fraudes. <strong>Compare sempre com o baseline que responde a classe mais comum.</strong> Um modelo com
      99,1% ganha desse baseline por 0,1 ponto, e a acurácia não diz se ele é ótimo ou inútil. É preciso contar os quatro
      resultados: fraudes pegas (verdadeiros positivos, VP), fraudes perdidas (falsos negativos, FN), alarmes falsos (falsos
      positivos, FP) e legítimas liberadas (verdadeiros negativos, VN).
    </p>
    ${figuraMatrizes()}

    <h3>As métricas certas</h3>
    <div class="formula">
      precisão = VP / (VP + FP)<br>recall = VP / (VP + FN)<br>F1 = 2 × precisão × recall /<br>(precisão + recall)
    </div>
    <p>Nenhuma das três usa os VN, a multidão que inflava a acurácia.</p>
    <ul>
      <li><strong>Recall:</strong> das fraudes, quantas o modelo pegou? 73 de 100, ou 73%.</li>
      <li><strong>Precisão:</strong> dos alertas, quantos eram fraude? 73 de 136, ou 53,7%.</li>
      <li>
        <strong>F1:</strong> a média harmônica das duas, que só é alta quando ambas são. O F-beta dá ao recall beta vezes a
        importância da precisão; use beta = 2 quando perder um positivo dói mais.
      </li>
    </ul>
    <p>
      <strong>PR-AUC ou ROC-AUC?</strong> As duas resumem todos os limiares num número. A curva ROC compara o recall (TPR) com a
      taxa de falsos positivos, FPR = FP / (FP + VN), cujo denominador é a classe grande. Os 63 alarmes falsos, entre 9.900
      legítimas, dão uma FPR de 0,64%. O ponto (FPR 0,006; TPR 0,73) parece excelente, e no entanto quase metade dos alertas é
      falsa.
    </p>
    <p>
      Agora ponha dez vezes mais legítimas, com o mesmo modelo. São 630 alarmes em 99.000: a FPR continua em 0,64%, e a ROC-AUC
      não se mexe. A precisão desaba para 73 / (73 + 630) = 10,4%. Por isso, com classe rara, prefira a PR-AUC, a área sob a curva
      precisão × recall. Na prática ela é calculada como <strong>precisão média</strong>, ou AP
      (<code>average_precision_score</code>). Um modelo que chuta tem ROC-AUC de 0,5, mas AP igual à
      <strong>prevalência</strong>, a fração de positivos: aqui, 0,01. É com esse piso que se compara.
    </p>

    <h2>Corrigindo o treino: class_weight</h2>
    <p>
      No treino comum, toda linha pesa o mesmo. Se as classes se misturam, com 99 legítimas para cada fraude, o jeito mais fácil
      de baixar a perda é dar probabilidade baixa a quase todo mundo, e pouca coisa chega a 0,5. Os
      <strong>pesos por classe</strong> tornam mais caro o erro na classe rara. Com
      <code>class_weight='balanced'</code>, n linhas e k classes, a classe c, que tem n<sub>c</sub> linhas, recebe:
    </p>
    <div class="formula">
      w<sub>c</sub> = n / (k × n<sub>c</sub>)<br>perda = Σ w<sub>yᵢ</sub> × erro(i)
    </div>
    ${tabela(
      ['Classe', 'Conta', 'Peso', 'Peso total da classe'],
      [
        ['Legítima', '10.000 / (2 × 9.900)', '0,505', '9.900 × 0,505 ≈ 5.000'],
        ['Fraude', '10.000 / (2 × 100)', '50', '100 × 50 = 5.000'],
      ],
    )}
    <p>
      As duas classes passam a pesar o mesmo no total. Veja duas linhas no log loss. Uma fraude que recebeu probabilidade 0,2
      custa −ln 0,2 = 1,61 e entra na soma com 50 × 1,61 = 80,5. Uma legítima que recebeu 0,1 custa −ln 0,9 = 0,105 e entra com
      0,505 × 0,105 = 0,053. Para aliviar a primeira, o modelo aceita piorar centenas como a segunda. A fronteira avança sobre a
      classe grande: o recall sobe, e a precisão cai.
    </p>
    <p>
      Você também pode dar os pesos à mão, como em <code>class_weight={0: 1, 1: 99}</code>. No XGBoost e no LightGBM, o parâmetro
      é <code>scale_pos_weight</code>, e o valor usual é negativos / positivos.
    </p>
    <p class="destaque">
      ⚠️ Com pesos, <code>predict_proba</code> deixa de dar chances reais: as da classe rara saem infladas. Se você precisa delas,
      recalibre depois (<code>CalibratedClassifierCV</code>), ou deixe os pesos de lado e mova o limiar.
    </p>

    <h2>Reamostragem: mexer nos dados</h2>
    <p>Em vez de mudar o peso das linhas, você pode mudar as linhas. Há três maneiras:</p>
    <ul>
      <li>
        <strong>Undersampling:</strong> descartar linhas da classe comum. Ficam as 100 fraudes e 100 legítimas sorteadas. O treino
        sai barato, mas 9.800 exemplos vão para o lixo.
      </li>
      <li>
        <strong>Oversampling aleatório:</strong> copiar linhas da classe rara. As 100 fraudes viram 9.900, com repetição. Nada se
        perde, mas um modelo flexível decora as cópias.
      </li>
      <li>
        <strong>SMOTE:</strong> inventar fraudes no segmento entre uma fraude e outra vizinha dela. Há variantes: o
        <code>BorderlineSMOTE</code> só cria pontos na fronteira entre as classes, o <code>ADASYN</code> cria mais onde o problema
        é mais difícil, e o <code>SMOTENC</code> aceita colunas categóricas.
      </li>
    </ul>
    ${figuraSmote()}
    <p>
      Refaça a conta: de x = (2; 3) a v = (4; 7), o caminho é (2; 4). Com λ = 0,4, anda-se (0,8; 1,6), e o ponto novo é (2,8; 4,6).
      Os vizinhos são achados por distância, então padronize as features antes. E o SMOTE não sabe o que é ruído: se uma fraude
      está perdida no meio das legítimas, ele traça um rastro de fraudes inventadas até ela.
    </p>
    <p>
      Nenhuma técnica vence sempre. Pesos ou um bom limiar muitas vezes igualam o SMOTE, com menos complicação. Compare por
      validação cruzada, pela AP, e inclua na disputa o modelo sem correção nenhuma.
    </p>

    <h3>Reamostrar só no treino</h3>
    <p>
      O teste tem que parecer a produção, com o seu 1% de fraudes. E, se você reamostra antes de separar, cópias e vizinhos
      sintéticos da mesma fraude caem dos dois lados. O modelo é avaliado no que já viu. Cometemos esse erro de propósito, com
      cópias e um boosting, nos dados do projeto guiado. O teste anunciou um recall de ${porcento(vazamento.anunciado)}. No mês
      seguinte, o recall foi de ${porcento(vazamento.noMesSeguinte)}.
    </p>
    <p>
      A regra: separe primeiro, com <code>stratify=y</code>; reamostre só o treino; avalie no teste intocado. Na
      <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a>, a reamostragem se repete dentro de cada fold. Quem cuida disso
      é o <code>Pipeline</code> da biblioteca imbalanced-learn. O do scikit-learn não aceita passos que mudam o número de linhas.
    </p>
    ${figuraOrdem()}

    <h2>Corrigindo a decisão: o limiar</h2>
    <p>
      O 0,5 do <code>predict</code> é só uma convenção. Você pode treinar normalmente, pedir os escores com
      <code>predict_proba</code> e escolher o limiar pela métrica que importa. Veja o modelo do banco em cinco limiares:
    </p>
    ${tabela(
      ['Limiar', 'Custo (R$)', 'F1', 'VP', 'FP', 'Precisão', 'Recall'],
      porLimiar
        .slice(1, -1)
        .map((caso) => [
          formatar(caso.limiar, 1),
          negritoSe(caso === maisBarato, inteiro(caso.custo)),
          negritoSe(caso === melhorF1, n2(caso.f1)),
          inteiro(caso.vp),
          inteiro(caso.fp),
          n2(caso.precisao),
          n2(caso.recall),
        ]),
    )}
    <p>
      O custo cobra R$ 500 por fraude perdida e R$ 20 por alarme falso. Em 0,5, escapam 13 fraudes, e o custo é 500 × 13 + 20 ×
      225 = 6.500 + 4.500 = ${reais(maisBarato.custo)}. É o limiar mais barato, mas o do melhor F1 é 0,6. Eles discordam porque o
      F1 trata os dois erros como iguais, e o banco não.
    </p>

    <h2>Custo de erro assimétrico</h2>
    <p>
      A pergunta a fazer ao negócio é quanto custa cada erro. No banco, são R$ 500 de uma fraude contra R$ 20 de uma checagem. Num
      diagnóstico, é um paciente sem tratamento contra um exame de confirmação.
    </p>
    <p>
      Suponha que as probabilidades são <strong>calibradas</strong>: das transações que recebem 0,1, cerca de 10% são fraudes.
      Liberar uma transação custa, em média, p × C<sub>FN</sub>. Dar o alerta custa (1 − p) × C<sub>FP</sub>. O alerta compensa
      quando o primeiro valor passa do segundo:
    </p>
    <div class="formula">
      positivo se p > C<sub>FP</sub> / (C<sub>FP</sub> + C<sub>FN</sub>)<br>= 20 / (20 + 500) = 0,038
    </div>
    <p>Vale investigar tudo o que tenha mais de 3,8% de chance de ser fraude.</p>
    <p>
      Então por que o limiar mais barato da tabela foi 0,5? Porque os escores daquele modelo não são calibrados. Das transações com
      escore de 0,5 para cima, só 28% são fraudes. Nesse caso a fórmula não serve, e o limiar se procura nos dados. A direção
      continua a mesma: quanto mais caro o falso negativo, mais baixo o limiar. Combine os custos com o negócio, escolha o limiar
      na validação (não no teste final) e refaça a escolha quando os custos mudarem.
    </p>

    <h2>O desbalanceamento é mesmo o problema?</h2>
    <p>
      Ter só 2% de fraudes atrapalha o modelo a aprender, ou só atrapalha a decisão? O projeto guiado mede isso numa loja online
      simulada, com ${treino.fraudes} fraudes em 20 mil pedidos de treino. Cada correção é julgada pela AP no mês seguinte. A AP só
      depende da ordem em que o modelo põe os pedidos. Se uma correção o ensina a reconhecer fraudes melhor, ela tem que subir.
    </p>
    ${figuraCorrecoes()}
    <p>Um mês só pode ser sorte. Repetimos tudo em 20 outros pares de meses, e estas são as APs médias:</p>
    ${tabela(
      ['Correção', 'Logística', 'Boosting', 'Boosting com 50 árvores'],
      CORRECOES.map(([id, nome]) => [
        nome,
        n3(repeticoes.logistica[id]),
        n3(repeticoes.boosting[id]),
        n3(repeticoes.com50Arvores[id]),
      ]),
    )}
    <p>
      Nenhuma correção ajuda. Mas a última coluna mostra que o estrago no boosting tem duas causas. A primeira é o número de
      árvores. Esse <a href="#/ml/ensembles/teoria">boosting</a> separa 10% do treino como validação e termina quando ela
      deixa de melhorar: é a parada antecipada. Sem correção, fica com ${repeticoes.arvores} árvores, em média. Com cópias, a
      validação fica cheia de fraudes que ele já viu: é o
      vazamento de há pouco, escondido dentro do <code>fit</code>. Ele segue decorando até o limite de 200. Com undersampling, vai
      até lá por outro motivo: abaixo de 10 mil linhas, a parada vem desligada. Fixe 50 árvores para todos, e pesos, cópias e
      undersampling empatam com não fazer nada.
    </p>
    <p>
      A segunda causa é do SMOTE, que mesmo assim perde em ${repeticoes.smote.derrotas} dos 20 pares. Entre uma fraude de 2 itens
      e outra de 3, ele inventa uma de 2,4 itens. Nenhum pedido real é assim, e as árvores aprendem a achar fraudes em regiões que
      não existem. Arredondar as colunas inteiras leva a AP de ${n3(repeticoes.com50Arvores.smote)} a
      ${n3(repeticoes.smote.arredondado)}, ainda abaixo dos ${n3(repeticoes.com50Arvores.nenhuma)} sem correção.
    </p>
    <p>
      Não acontece só nesta simulação. Em 2022, van den Goorbergh e colegas estudaram modelos de risco clínico com regressão
      logística: as correções não melhoraram a ordenação e estragaram a calibração. No mesmo ano, Elor e Averbuch-Elor testaram o
      SMOTE e suas variantes em dezenas de bases. Eles ajudam classificadores fracos, mas quase nunca os fortes, como um bom
      boosting. O que uma correção muda de verdade são duas coisas:
    </p>
    <ul>
      <li>
        <strong>As probabilidades.</strong> Com os pesos, a probabilidade média da logística foi de ${n3(semPeso.media)} para
        ${n3(comPeso.media)}, num mês com ${porcento(teste.prevalencia, 1)} de fraudes. O log loss foi de ${n3(semPeso.logLoss)}
        para ${n3(comPeso.logLoss)}.
      </li>
      <li>
        <strong>Onde cai o limiar de 0,5.</strong> Sem pesos, ${semPeso.marcados} pedidos passam dele. Com pesos,
        ${inteiro(comPeso.marcados)}. O recall dispara, e vem daí a ilusão de que o modelo aprendeu mais.
      </li>
    </ul>

    <h2>O peso é um limiar disfarçado</h2>
    <p>
      Pense em 100 pedidos idênticos, dos quais 2 são fraudes. A melhor previsão para eles é 0,02. Se cada fraude pesa 49 vezes um
      pedido normal, o treino enxerga 98 fraudes e 98 normais, e a melhor previsão vira 0,5. Os pedidos são os mesmos. Só a régua
      mudou.
    </p>
    <p>
      Em geral, chame de r a razão entre o peso de uma fraude e o de um pedido normal. Os pesos multiplicam por r as
      <a href="#/ml/regressao-logistica/teoria">odds</a>, p / (1 − p), e portanto somam ln r ao logit, que é o logaritmo delas. A
      previsão com pesos, p<sub>w</sub>, que minimiza a perda é:
    </p>
    <div class="formula">
      p<sub>w</sub> / (1 − p<sub>w</sub>) = r × p / (1 − p)<br>logit(p<sub>w</sub>) = logit(p) + ln r<br>p<sub>w</sub> ≥ 0,5 ⇔ p ≥
      1 / (1 + r)
    </div>
    <p>
      Somar o mesmo número a todos não muda a ordem de ninguém. Usar o modelo com pesos em 0,5 é usar o modelo sem pesos em
      1 / (1 + r). Faça a conta com o <code>'balanced'</code> do projeto:
    </p>
    <ol>
      <li>Cada fraude pesa w = 20.000 / (2 × ${treino.fraudes}) = ${formatar(treino.pedidos / (2 * treino.fraudes), 1)}.</li>
      <li>Cada pedido normal pesa w₀ = 20.000 / (2 × ${inteiro(normais)}) = ${n2(treino.pedidos / (2 * normais))}.</li>
      <li>
        A razão é r = w / w₀ = ${inteiro(normais)} / ${treino.fraudes} = ${formatar(razao, 1)}, e ln r = ${n2(Math.log(razao))}.
      </li>
      <li>O limiar equivalente é 1 / ${formatar(1 + razao, 1)} = ${n3(1 / (1 + razao))}: a própria prevalência.</li>
    </ol>
    <p>
      No projeto, o logit subiu ${n2(equivalencia.deslocamento)} em média, e as duas regras tomam a mesma decisão em
      ${porcento(equivalencia.concordam)} dos pedidos. A igualdade não é exata porque a amostra é finita, o modelo é regularizado
      e falta a ele uma interação que os dados têm, a de endereço novo com valor alto. E não esqueça o w₀: só o peso da fraude,
      com <code>class_weight={0: 1, 1: 25.1}</code>, daria ln r = 3,22 e o limiar 1 / 26,1 = 0,038. A equivalência vale para
      modelos como a regressão logística. Numa floresta de árvores profundas, os pesos quase não mexem no recall: é preciso
      baixar o limiar. Uma <a href="#/ml/svm/teoria">SVM</a> só procura a fronteira, e nela os pesos podem render mais que o
      limiar.
    </p>
    <p>
      E que limiar os custos pedem? Na loja, uma fraude que passa custa R$ 300. Uma revisão custa R$ 10, também quando o pedido é
      fraude, e por isso a conta difere um pouco da do banco: revise quando 300 × p > 10, ou seja, p > 1/30 = 0,033. O
      <code>'balanced'</code> caiu perto disso por coincidência. Se a revisão passasse a custar R$ 60, o limiar certo iria a 0,2, e
      ele continuaria em 0,02.
    </p>
    ${figuraCustos()}

    <h2>Undersampling com a conta de volta</h2>
    <p>
      Há um bom motivo para descartar casos comuns: ter dados demais para treinar. Guarde todas as fraudes e uma fração β dos
      pedidos normais. Na amostra, as odds de fraude ficam multiplicadas por 1/β. Como você conhece β, pode desfazer isso, como
      mostram Dal Pozzolo e colegas (2015). Se o modelo treinado na amostra diz p<sub>s</sub>, a probabilidade real é:
    </p>
    <div class="formula">p = β × p<sub>s</sub> /<br>(β × p<sub>s</sub> − p<sub>s</sub> + 1)</div>
    <p>
      Com β = 0,1 e p<sub>s</sub> = 0,5, dá 0,05 / (0,05 − 0,5 + 1) = 0,05 / 0,55 = 0,091. Faz sentido: onde a amostra tem uma
      fraude para cada pedido normal, o mundo tem uma para dez, e 1/11 = 0,091.
    </p>
    <p>
      No projeto, 10% dos normais deixam o treino com ${inteiro(amostra.linhas)} linhas, em vez de 20 mil. A AP da logística fica em
      ${n3(logistica.undersampling)}, contra ${n3(logistica.nenhuma)}. O log loss é de ${n3(amostra.logLoss)} sem a correção e de
      ${n4(amostra.corrigido)} com ela; o do modelo completo é ${n4(amostra.completo)}. É a mesma correção de prevalência de
      ${METRICAS}, aplicada a uma amostra cuja proporção foi você que escolheu.
    </p>

    <h2>O que limita é o número de casos raros</h2>
    <p>
      Dois por cento de mil pedidos são 20 fraudes. Dois por cento de um milhão são 20 mil. A proporção é a mesma, e os problemas
      não têm nada de parecido. O projeto separa as duas coisas, treinando a logística com cada vez mais fraudes, em duas
      proporções. A tabela traz a AP no mês seguinte:
    </p>
    ${tabela(
      ['Fraudes no treino', '49 normais por fraude (a proporção real)', '10 normais por fraude'],
      curva.map(({ fraudes, ap }) => [inteiro(fraudes), ...ap.map(n3)]),
    )}
    <p>
      Mais fraudes ajudam. Descartar normais quase não importa: a queda da primeira linha é, na maior parte, azar do sorteio. Em
      300 sorteios, ela foi de só ${n3(sorteios.perdaAoDescartar)}, em média. Com tão poucas fraudes, o que pesa é quais foram
      sorteadas. Na proporção real, a AP com 50 fraudes variou de ${n3(sorteios.com50[0])} a ${n3(sorteios.com50[1])}. Com 800,
      de ${n3(sorteios.com800[0])} a ${n3(sorteios.com800[1])}.
    </p>
    <p>
      O investimento que rende é conseguir mais casos raros de verdade: mais meses de histórico, os rótulos de investigações
      antigas, dados de outras unidades da empresa. Modelos flexíveis precisam de muitos. A logística, com poucos parâmetros,
      satura cedo: neste mês de teste, nem as probabilidades verdadeiras do simulador passam de ${n3(TETO)}. Dali em diante, só features
      melhores ajudam.
    </p>
    <p>
      Com poucos casos raros, a avaliação também é ruidosa. Estratifique a validação cruzada (<code>StratifiedKFold</code>) e dê
      um intervalo à métrica do teste. Mesmo com ${teste.fraudes} fraudes, a AP de ${n3(logistica.nenhuma)} tem um intervalo de 95%
      que vai de ${n2(INTERVALO_DA_AP[0])} a ${n2(INTERVALO_DA_AP[1])}. ${METRICAS} ensina a calculá-lo.
    </p>

    <h2>Escolher o corte sem espiar o teste</h2>
    <p>
      É tentador experimentar centenas de limiares no teste e ficar com o mais barato. No projeto, ele custaria
      ${reais(custo.noTeste)}. Mas, para achá-lo, seria preciso conhecer as fraudes de um mês que ainda não aconteceu. Há dois
      caminhos honestos:
    </p>
    <ul>
      <li>
        <strong>Pela conta.</strong> O limiar 1/30 só depende dos custos, mas exige probabilidades calibradas. Custou
        ${reais(custo.pelaConta)}.
      </li>
      <li>
        <strong>Fora do fold.</strong> O <code>cross_val_predict</code> dá a cada pedido do treino o escore de um modelo que não o
        viu, e o limiar é procurado ali. Dispensa calibração, mas oscila quando há poucas fraudes. Escolheu
        ${n3(medidas.limiarForaDoFold)} e custou ${reais(custo.foraDoFold)}.
      </li>
    </ul>
    <p>
      Os dois ficam a menos de 4% do número otimista, e a vantagem da conta foi acaso. Nos outros 20 pares de meses, ela ganhou
      ${repeticoes.limiar.vitoriasDaConta} vezes, e os custos médios foram de ${reais(repeticoes.limiar.custoPelaConta)} e
      ${reais(repeticoes.limiar.custoForaDoFold)}. Neles, o limiar fora do fold ficou entre ${n3(repeticoes.limiar.de)} e
      ${n3(repeticoes.limiar.ate)}, em volta de 1/30. A partir da versão 1.5, o scikit-learn automatiza o segundo caminho com o
      <code>TunedThresholdClassifierCV</code>.
    </p>

    <h2>Qual abordagem usar, por perguntas</h2>
    ${tabela(
      ['Pergunta', 'Se sim', 'Se não'],
      [
        [
          '1. Você já mede com PR-AUC, recall e precisão, e não com a acurácia?',
          'Vá para a 2',
          'Comece pelas métricas',
        ],
        [
          '2. Conhece o custo de cada erro, ou quantos casos dá para revisar?',
          'Use o modelo sem pesos, com o limiar da conta ou o de fora do fold',
          'Combine os custos com o negócio primeiro',
        ],
        [
          '3. Precisa de probabilidades confiáveis (preço, provisão, prioridade)?',
          'Nada de pesos nem reamostragem, ou recalibre depois',
          'Pesos são aceitáveis, se o limiar também for ajustado',
        ],
        [
          '4. Há dados demais para treinar com todos?',
          'Descarte casos comuns e corrija as probabilidades',
          'Use todos os dados',
        ],
        [
          '5. O modelo continua fraco?',
          'Busque mais casos raros e features melhores, não o SMOTE',
          'Pronto. Acompanhe a prevalência em produção',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>O sinal de alerta:</strong> a classe que interessa tem menos de uns 10% dos dados. É o comum em fraude,
        cancelamento, falha de equipamento e doença.
      </li>
      <li>
        <strong>A ordem de trabalho:</strong>
        <ol>
          <li>Escolha a métrica certa e calcule o baseline.</li>
          <li>Separe treino e teste com estratificação.</li>
          <li>Ajuste o limiar. Se a ferramenta só entrega a classe, experimente <code>class_weight</code>.</li>
          <li>Se ainda precisar, experimente reamostrar, dentro do pipeline.</li>
          <li>Colete mais casos raros. Costuma render mais que qualquer técnica.</li>
        </ol>
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>As métricas por classe mostram o que a acurácia esconde.</li>
          <li>Pesos e limiar são simples, rápidos e não mexem nos dados.</li>
          <li>SMOTE e oversampling dão ao modelo mais linhas da classe rara, o que pode ajudar um classificador fraco.</li>
          <li>O custo de cada erro liga o modelo à decisão do negócio.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>O undersampling joga informação fora.</li>
          <li>Cópias favorecem o overfitting, e o SMOTE interpola também o ruído.</li>
          <li>Pesos e reamostragem distorcem as probabilidades.</li>
          <li>Reamostrar fora do treino vaza dados e infla a métrica.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      De volta ao banco, com 10.000 transações de teste e 100 fraudes. No limiar 0,6, o modelo marcou 136: 73 eram fraudes (VP), e
      63 não eram (FP). Uma fraude perdida custa R$ 500, e um alarme falso, R$ 20. O modelo vale a pena?
    </p>
    <div class="formula">
      VN = 9.900 − FP<br>FN = 100 − VP<br>acurácia = (VP + VN) / 10.000<br>precisão P = VP / (VP + FP)<br>recall R = VP / (VP +
      FN)<br>F1 = 2PR / (P + R)<br>custo = 500 × FN + 20 × FP
    </div>
    ${tabela(
      ['Passo', 'Conta', 'Resultado'],
      [
        ['Contagens', '9.900 − 63 e 100 − 73', `VN = ${inteiro(melhorF1.vn)} e FN = ${melhorF1.fn}`],
        ['Acurácia', '(73 + 9.837) / 10.000', '99,10% (baseline: 99,00%)'],
        ['Precisão', '73 / 136', n3(melhorF1.precisao)],
        ['Recall', '73 / 100', n3(melhorF1.recall)],
        ['F1', '2 × 0,537 × 0,730 / (0,537 + 0,730)', n3(melhorF1.f1)],
        ['Custo', '500 × 27 + 20 × 63 = 13.500 + 1.260', reais(melhorF1.custo)],
        ['Custo do baseline', '500 × 100 + 20 × 0', 'R$ 50.000'],
      ],
    )}
    ${figuraLimiares()}
    <p>
      Agora baixe o limiar para 0,5. O recall sobe para ${n2(maisBarato.recall)}, e só ${maisBarato.fn} fraudes escapam. O F1
      piora, para ${n2(maisBarato.f1)}, mas o custo cai para ${reais(maisBarato.custo)}.
    </p>
    <p>
      Contra o baseline, o modelo economiza ${reais(50_000 - melhorF1.custo)} em 0,6 e ${reais(50_000 - maisBarato.custo)} em 0,5.
      O limiar é uma decisão de negócio, e a acurácia, 99,1% contra 99,0%, não participou dela.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      Pesos, métricas e limiar são do próprio scikit-learn. A reamostragem fica na biblioteca imbalanced-learn
      (<code>pip install imbalanced-learn</code>), que não vem neste curso offline. Por isso os exercícios fazem as mesmas contas
      com numpy. O programa abaixo é para o seu computador, com as suas features em <code>X</code> e os rótulos, 0 ou 1, em
      <code>y</code>:
    </p>
    ${codigo(LISTAGEM)}
    <p class="destaque">
      ⚠️ Duas armadilhas. Nunca reamostre antes de separar, nem fora do pipeline da validação cruzada. E só compare modelos com e sem
      reamostragem em dados intocados, na proporção real: uma AP medida com metade de fraudes não se compara com outra, medida com
      1%.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>O dano das correções:</strong> van den Goorbergh e colegas (2022) medem o estrago na calibração, e Elor e
        Averbuch-Elor (2022) mostram quando o SMOTE ainda ajuda. Os dois estão na lista de leituras.
      </li>
      <li>
        <strong>Decidir pelo custo:</strong> Charles Elkan, em <em>The Foundations of Cost-Sensitive Learning</em> (2001), deduz o
        limiar dos custos e a equivalência entre pesos e limiar.
      </li>
      <li>
        <strong>Eventos raros na regressão logística:</strong> King e Zeng (2001) tratam do viés com poucos positivos e da correção
        para amostras que guardam todos os casos raros e parte dos comuns.
      </li>
      <li>
        <strong>As técnicas clássicas:</strong> o artigo do SMOTE, de Chawla e colegas (2002), e o panorama de He e Garcia,
        <em>Learning from Imbalanced Data</em> (2009).
      </li>
      <li>
        <strong>No fluxo de um projeto:</strong> o capítulo 3 de <em>Hands-On Machine Learning</em>, de Aurélien Géron, percorre com
        código a troca entre precisão e recall e a escolha do limiar.
      </li>
    </ul>
  `;
}
