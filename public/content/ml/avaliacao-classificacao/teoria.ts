/*
 * Builds a whole lesson on judging classifiers as one block of HTML, from the confusion matrix
 * through threshold choice, calibration, multiclass averages and cross-validation to a solved
 * example and a Python sample. Measured results enter three tables from the data module and pass
 * through number formatters on the way, and the figures come from function calls placed between
 * paragraphs. The prose around them, with its sums and conclusions, is literal text. The module
 * keeps no state between calls, so the main duty in an edit is to keep the typed numbers in step
 * with the data and the figures.
 */
import { formatar, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { calibracoes, filas, folds } from './dados';
import {
  figuraCalibracao,
  figuraDecisao,
  figuraLogLoss,
  figuraMatriz,
  figuraPrevalencia,
  figuraRoc,
} from './figuras';

/**
 * Fixes the second argument of formatar at 3 so that table cells share one format. The single
 * parameter matters as well: map calls its callback with the value, the index and the array, and
 * this wrapper drops the last two. Passing formatar straight to sigmoide.map would hand it the
 * index as its second argument, 0 for the first cell and 1 for the next.
 */
const tresCasas = (valor: number) => formatar(valor, 3);

/**
 * The template is evaluated on each call, so tables and figures are rebuilt every time, in the
 * order they appear in the text. The parts are joined once all the interpolated calls have
 * returned; if one of them throws, the error leaves this function and no partial lesson comes out.
 * As an arrow function held in a const, it can be called only after this module has finished
 * loading, which the getter in the topic object respects by calling it late.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Um modelo responde "sim" ou "não": é fraude, não é fraude. Cada resposta pode estar certa ou errada, e isso dá quatro
    resultados. A <strong>matriz de confusão</strong> conta quantas vezes cada um aconteceu:
  </p>
  ${tabela(
    ['', 'Previsto positivo (1)', 'Previsto negativo (0)'],
    [
      [
        '<strong>Real positivo (1)</strong>',
        'VP: verdadeiro positivo ✔',
        'FN: falso negativo ✖, deixou passar',
      ],
      [
        '<strong>Real negativo (0)</strong>',
        'FP: falso positivo ✖, alarme falso',
        'VN: verdadeiro negativo ✔',
      ],
    ],
  )}
  <p>Dessas quatro contagens saem a acurácia, a precisão, o recall e o F1.</p>
  <p class="destaque">
    No scikit-learn, <code>confusion_matrix(y_true, y_pred)</code> devolve <code>[[VN, FP], [FN, VP]]</code>: as linhas são a
    classe real, as colunas são a prevista, e a classe 0 vem primeiro. Para não se confundir, desempacote:
    <code>tn, fp, fn, tp = matriz.ravel()</code>.
  </p>

  <h2>Intuição</h2>
  <p>Cada métrica responde a uma pergunta diferente:</p>
  <ul>
    <li>
      <strong>Acurácia:</strong> de tudo, quanto acertei? Ela engana quando uma classe é rara. Com 5% de fraudes, o modelo que
      nunca diz "fraude" tem 95% de acurácia e não serve para nada.
    </li>
    <li>
      <strong>Precisão:</strong> quando digo "positivo", quantas vezes acerto? Importa quando o alarme falso custa caro: um
      e-mail importante no spam, um inocente preso.
    </li>
    <li>
      <strong>Recall</strong>, ou sensibilidade: dos positivos que existem, quantos encontrei? Importa quando deixar passar
      custa caro: uma doença, uma fraude.
    </li>
    <li><strong>F1:</strong> a média harmônica da precisão e do recall. Só é alto quando os dois são.</li>
  </ul>
  <p>
    A maioria dos modelos dá uma probabilidade, e quem decide é o <strong>limiar</strong>. Ao baixá-lo de 0,5 para 0,3, o modelo
    diz "positivo" mais vezes: o recall sobe e, em geral, a precisão cai. Ao subi-lo, acontece o contrário. Experimente no
    laboratório desta lição: mova o limiar e veja os casos trocarem de célula.
  </p>
  <p>
    Compare sempre a métrica no treino e no teste. Com 99% no treino e 70% no teste, o modelo decorou: é overfitting. Com os
    dois baixos, é underfitting. A distância é só um sinal: a lição de <a href="#/ml/overfitting/teoria">overfitting</a> ensina
    a lê-la.
  </p>

  <h2>Fórmula</h2>
  <div class="formula">acurácia =<br>(VP + VN) / (VP + VN + FP + FN)</div>
  <div class="formula">precisão = VP / (VP + FP)<br>recall = VP / (VP + FN)</div>
  <div class="formula">F1 = 2 × precisão × recall /<br>(precisão + recall)</div>
  <p>
    Um modelo que nunca diz "positivo" tem VP + FP = 0, e a precisão não existe. Por convenção, a métrica vale 0. No
    scikit-learn, é o que <code>zero_division=0</code> faz.
  </p>

  <h3>Além de um limiar: a curva ROC e a AUC</h3>
  <p>
    Precisão, recall e F1 mudam com o limiar. A <strong>curva ROC</strong> mostra todos os limiares de uma vez. Cada um vira um
    ponto, com duas taxas:
  </p>
  <div class="formula">TPR = VP ÷ (VP + FN) (o recall)<br>FPR = FP ÷ (FP + VN)</div>
  <p>
    Com o limiar muito alto, ninguém é positivo, e o ponto fica em (0, 0). Ao baixá-lo, a curva sobe quando pega um positivo e
    vai para a direita quando erra um negativo, até (1, 1). Um bom modelo sobe depressa, encostado no canto de cima à esquerda.
    Quem chuta anda pela diagonal.
  </p>
  <p>A <strong>AUC</strong> é a área sob essa curva. Ela tem um significado simples:</p>
  <div class="formula">AUC = chance de um positivo<br>sorteado ter escore maior que<br>um negativo sorteado</div>
  <p>
    Na prática, conte os pares (positivo, negativo) em ordem certa e divida por todos os pares. Um empate vale meio.
  </p>
  <ul>
    <li>
      AUC de 1: algum limiar separa tudo. AUC de 0,5: a ordem é ao acaso. Abaixo de 0,5, o modelo ordena ao contrário.
    </li>
    <li>
      Ela mede a ordem, sem depender do limiar, e por isso é muito usada para comparar classificadores. É a métrica do desafio
      <a href="#/desafios/projeto-zero">Projeto do zero</a>.
    </li>
    <li>
      Com classes muito desbalanceadas (1% de fraudes), a AUC pode parecer ótima e a precisão continuar ruim. Olhe também a
      PR-AUC, a área sob a curva precisão × recall. A função <code>average_precision_score</code> dá uma estimativa dela.
    </li>
  </ul>

  <h3>Avaliando a probabilidade: log loss e calibração</h3>
  <p>
    A AUC só olha a ordem. Às vezes a própria probabilidade é usada: os 30% de chance de um cliente cancelar entram numa planilha
    e viram dinheiro. Nesse caso, a métrica é o <strong>log loss</strong>, ou entropia cruzada, que a regressão logística
    minimiza no treino:
  </p>
  <div class="formula">log loss = −(1 ÷ n) ×<br>Σ [y × ln(p) +<br>(1 − y) × ln(1 − p)]</div>
  <p>Parece complicado, mas é só a média de −ln da probabilidade que o modelo deu à classe que aconteceu.</p>
  <ul>
    <li>
      Quanto menor, melhor. Acertar com 0,9 custa −ln 0,9 ≈ 0,11. Ficar em 0,5 custa ln 2 ≈ 0,69, e esse é o log loss de quem
      responde sempre 0,5.
    </li>
    <li>Errar com confiança sai caro: dar 1% ao que aconteceu custa −ln 0,01 ≈ 4,6.</li>
    <li>
      <strong>Calibração</strong> é outra pergunta: quando o modelo diz 30%, acontece em 30% dos casos? Florestas, SVMs e Naive
      Bayes costumam ordenar bem e errar o tamanho da probabilidade. <code>calibration_curve</code> mostra o erro, e
      <code>CalibratedClassifierCV</code> o corrige.
    </li>
  </ul>

  <h2>A precisão depende de quem está na fila</h2>
  <p>
    O recall se calcula só entre os positivos, e a FPR, só entre os negativos. Se cada classe continua com a mesma cara, os dois
    ficam iguais quando a proporção muda. A precisão mistura as duas classes. Ela depende da <strong>prevalência</strong> π, a
    fração de positivos:
  </p>
  <div class="formula">precisão = TPR × π /<br>(TPR × π + FPR × (1 − π))</div>
  <p>É a regra de Bayes. Faça a conta para um modelo com TPR de 0,9 e FPR de 0,05:</p>
  <ul>
    <li>com metade de positivos: 0,9 × 0,5 / (0,9 × 0,5 + 0,05 × 0,5) = 0,947;</li>
    <li>com 3%: 0,027 / (0,027 + 0,0485) = 0,358;</li>
    <li>com 1%: 0,009 / (0,009 + 0,0495) = 0,154.</li>
  </ul>
  <p>
    O mesmo modelo cai de 95% para 15% de alertas verdadeiros. Com 1%, há 99 negativos para cada positivo, e 5% de 99 são quase
    5 alarmes falsos por positivo.
  </p>
  <p>A tabela mede isso em 200 mil casos por linha, com um só classificador e um só limiar:</p>
  ${tabela(
    ['Positivos', 'AUC ROC', 'Precisão', 'F1', 'Acurácia', 'Recall', 'FPR', 'Precisão média (PR)'],
    filas.map(({ positivos, metricas: [auc, recall, fpr, precisao, acuracia, f1, media] }) => [
      porcento(positivos),
      ...[auc, precisao, f1, acuracia, recall, fpr, media].map((valor) => tresCasas(valor!)),
    ]),
  )}
  <p>
    A AUC, o recall e a FPR quase não se mexeram. A precisão, o F1 e a precisão média desabaram. E a acurácia subiu, porque com 1%
    de positivos basta acertar os negativos. A fórmula, com os números da última linha, dá 0,686 × 0,01 / (0,686 × 0,01 + 0,159 ×
    0,99) ≈ 0,042, o mesmo valor medido.
  </p>
  ${figuraPrevalencia()}
  <p class="destaque">
    Um erro comum em projetos reais é avaliar com mais positivos do que a produção tem, para juntar exemplos. A precisão do
    relatório não sobrevive ao primeiro mês. No projeto guiado desta lição, um modelo que inspeciona soldas tem precisão de 0,83
    no laboratório, com 25% de defeitos, e de 0,31 na produção, com 3%. A fórmula previa 0,32. Informe o recall e a FPR, e calcule
    a precisão com a prevalência da produção.
  </p>

  <h2>ROC ou precisão × recall?</h2>
  <p>
    As duas curvas saem da mesma ordenação dos casos. Davis e Goadrich mostraram em 2006 que uma curva está acima de outra em todo o
    espaço ROC exatamente quando está acima em todo o espaço precisão × recall. A diferença é o que cada área premia:
  </p>
  <ul>
    <li>
      <strong>A AUC ROC</strong> não depende da prevalência. Ela dá peso a todos os limiares, até aos que ninguém usaria.
    </li>
    <li>
      <strong>A precisão média</strong> (<code>average_precision_score</code>) resume a curva precisão × recall e depende da
      prevalência. O acaso vale π, e não 0,5. Com classes raras, ela é dominada pelo topo da lista, onde estão os casos que alguém
      vai mesmo examinar.
    </li>
  </ul>
  <p>
    Saito e Rehmsmeier (2015), com dados simulados e biológicos, concluíram que a curva precisão × recall mostra melhor a diferença entre
    modelos quando a classe é rara. Na tabela acima, com 1% de positivos, a AUC de 0,85 parece boa. A precisão média de 0,12 conta
    a verdade: se o modelo alertar 1% dos casos, só 18% dos alertas serão verdadeiros.
  </p>
  <p>
    Na prática: para comparar modelos nos mesmos dados, as duas costumam concordar. Para dizer se um modelo serve, olhe a precisão na
    prevalência real. E a AUC não muda quando todos os escores passam por uma função crescente, então ela nada diz sobre
    calibração.
  </p>

  <h2>Escolher o limiar</h2>
  <p>
    <strong>Pelo custo.</strong> Um caso tem probabilidade p de ser positivo, e a probabilidade é calibrada. Alertar custa, em
    média, C_FP × (1 − p). Não alertar custa C_FN × p. Vale alertar quando o segundo custo é maior que o primeiro:
  </p>
  <div class="formula">limiar ótimo =<br>C_FP / (C_FP + C_FN)</div>
  <p>
    Charles Elkan derivou a regra em 2001, e ela vale para qualquer modelo calibrado. Se uma radiografia à toa custa R$ 40 e um
    defeito achado em campo custa R$ 2.000, o limiar é 40 / 2.040 ≈ 0,02. O 0,5 só é ótimo quando os dois erros custam o mesmo.
  </p>
  <p>
    <strong>Pelo F-beta.</strong> Sem custos conhecidos, o F-beta dá ao recall β vezes a importância da precisão:
  </p>
  <div class="formula">F_β = (1 + β²) ×<br>precisão × recall /<br>(β² × precisão + recall)</div>
  <p>
    Com β = 1, é o F1. Com β = 2, o recall pesa mais; com β = 0,5, a precisão. Para o F1 existe um resultado curioso, provado em
    2014: com probabilidades calibradas, o melhor limiar é metade do F1 máximo. Em três simulações de 400 mil casos, o F1 máximo foi
    0,765 no limiar 0,39, depois 0,491 no 0,24 e 0,331 no 0,16. Como o F1 não passa de 1, o melhor limiar nunca passa de 0,5.
    Num problema difícil, de F1 baixo, o 0,5 de fábrica perde muito: na última simulação, o F1 em 0,5 foi de só 0,022.
  </p>
  <p>
    <strong>O F1 não é o custo.</strong> No projeto guiado, o limiar do melhor F1 custa R$ 28.901 por mil soldas. O limiar de custo
    (0,02) custa R$ 14.680. Para o F1, um defeito que escapa e um alarme falso são iguais, e ali um custa 50 vezes o outro. O
    limiar do F1 foi 0,53, acima de 0,5, porque as probabilidades altas do projeto são exageradas.
  </p>
  <p>
    <strong>Pela capacidade.</strong> Às vezes quem examina os alertas tem um teto, como 150 radiografias por dia. Aí o limiar deixa
    de importar. A decisão é pegar os k casos de maior risco, e as métricas são a precisão e o recall no topo k. No projeto, o limiar
    de custo mandaria cerca de 420 soldas por dia a uma sala que examina 150. Com as 150 de maior risco, o recall diário é de 0,67, e a
    precisão, de 0,40.
  </p>
  <p class="destaque">
    Escolha o limiar na validação, nunca no teste. Em 30 repetições, escolhemos o limiar do melhor F1 num teste de 300 casos e o
    medimos em 50 mil casos novos. O F1 anunciado foi, em média, 0,619; o real, 0,584. Numa das repetições, o otimismo
    chegou a 0,09.
  </p>

  <h2>Quanto confiar no número</h2>
  <p>
    Uma métrica medida numa amostra é uma estimativa. O recall depende só dos positivos, e eles costumam ser poucos. Se o modelo
    achou k de n positivos, com p = k / n, o <strong>intervalo de Wilson</strong> de 95% usa z = 1,96:
  </p>
  <div class="formula">centro =<br>(p + z² / 2n) / (1 + z² / n)<br>meia largura =<br>z × √(p(1 − p) / n + z² / 4n²)<br>/ (1 + z² / n)</div>
  <p><strong>Em números</strong>, para um recall de 0,80:</p>
  <ul>
    <li>8 de 10 positivos: de 0,49 a 0,94, o que quase não diz nada;</li>
    <li>40 de 50: de 0,67 a 0,89;</li>
    <li>400 de 500: de 0,76 a 0,83.</li>
  </ul>
  <p>
    Para ter ±0,05 em torno de 0,8, são precisos cerca de 1,96² × 0,8 × 0,2 / 0,05² ≈ 246 positivos. A distribuição
    binomial confirma a ordem de grandeza: com 50 positivos e um recall verdadeiro de 0,80, uns 97% dos testes medem entre 0,68 e
    0,90.
  </p>
  <p>
    A AUC, o F1 e a precisão média não têm uma fórmula tão simples. Para elas, use o <strong>bootstrap</strong>: sorteie o conjunto
    de teste com reposição mil vezes e pegue os percentis 2,5 e 97,5 da métrica. No projeto, uma amostra de 3.000 soldas tem 88
    defeitos. O recall de 0,77 tem intervalo de 0,68 a 0,86 pelo bootstrap e de 0,67 a 0,85 por Wilson.
  </p>
  <p>
    <strong>Comparar dois modelos</strong> pede reamostragem pareada: o mesmo sorteio avalia os dois, e o intervalo é o da diferença.
    A sorte comum aos dois se cancela. No projeto, a AUC do boosting fica 0,06 acima da regressão logística, com intervalo de 0,03 a
    0,10, e ele ganha em todas as 500 reamostragens. Para a acurácia de dois classificadores no mesmo teste, o
    <a href="#/estatistica/testes-tabelas/teoria">teste de McNemar</a> faz
    esse trabalho olhando só os casos em que um acerta e o outro erra.
  </p>

  <h2>Métricas que não se enganam com a classe majoritária</h2>
  <p>
    Agora a classe comum é a positiva: 90% dos casos. O modelo que diz "positivo" para tudo tem acurácia de 0,90 e F1 de 0,947. O F1
    parece excelente porque ignora os verdadeiros negativos, e aqui a classe difícil é justamente a negativa. Duas métricas não
    caem nessa, e a TNR é VN / (VN + FP):
  </p>
  <div class="formula">acurácia balanceada =<br>(TPR + TNR) / 2<br>MCC = (VP × VN − FP × FN) /<br>√((VP + FP) × (VP + FN) ×<br>(VN + FP) × (VN + FN))</div>
  <p>Para o mesmo modelo, a acurácia balanceada é 0,5 e o MCC é 0: os valores do acaso.</p>
  <p>
    O MCC, coeficiente de correlação de Matthews, é a correlação de Pearson entre a classe real e a prevista. Vai de −1 a 1 e só é
    alto quando as duas classes são bem previstas. Por isso, Chicco e Jurman (2020) o defendem como a métrica padrão da classificação
    binária. O kappa de Cohen segue uma ideia parecida: desconta a concordância que o acaso daria.
  </p>
  <p>
    O MCC também depende da prevalência. Nos dados da tabela das três filas, ele vai de 0,54 a 0,14 conforme os positivos ficam
    raros. Só compare MCCs medidos com a mesma proporção de positivos.
  </p>

  <h2>Probabilidades: regras próprias e calibração</h2>
  <p>
    Uma métrica de probabilidade é uma <strong>regra própria</strong> quando o melhor resultado esperado vem de dizer a probabilidade
    verdadeira. O log loss é assim. O <strong>Brier</strong> também: é a média de (p − y)². Com eles, o modelo não ganha nada
    em ser tímido ou exagerado. A acurácia e o F1 não são regras próprias, porque só olham de que lado do limiar o caso caiu.
  </p>
  <p>
    O Brier se divide em três partes, um resultado de Murphy (1973): a calibração (quanto as probabilidades erram no tamanho), menos a resolução
    (quanto elas separam casos de riscos diferentes), mais a incerteza dos próprios dados. A AUC não enxerga a primeira parte. E a
    calibração pode ser corrigida depois do treino, sem mexer na ordem dos casos.
  </p>
  <p>
    <strong>Calibrar depois do treino.</strong> <code>CalibratedClassifierCV</code> ajusta uma função sobre os escores do modelo, em
    dados que ele não viu. A função é uma sigmoide (o método de Platt) ou uma escada crescente (a regressão isotônica). A tabela
    traz o log loss em 20 mil casos de teste, com duas quantidades de dados para calibrar:
  </p>
  ${tabela(
    ['Modelo', 'Calibração', '200 casos', '4.000 casos'],
    calibracoes.flatMap(({ modelo, sem, sigmoide, isotonica }) => [
      [`${modelo} (${tresCasas(sem)} sem calibrar)`, 'sigmoide', ...sigmoide.map(tresCasas)],
      ['', 'isotônica', ...isotonica.map(tresCasas)],
    ]),
  )}
  <p>
    Com 4.000 casos, os dois métodos quase empatam. Com 200, a escada isotônica dá algumas certezas erradas, probabilidade 0 ou 1
    a um caso da outra classe, e o log loss dispara. Pelo Brier, ela não piora nenhum dos dois. A sigmoide não chega a 0 nem a 1,
    e aguenta. O guia do scikit-learn aconselha a isotônica só com mais de mil casos para calibrar. Os degraus dela também criam
    empates, que podem baixar um pouco a AUC.
  </p>
  <p>
    <strong>Corrigir a prevalência sem treinar de novo.</strong> O modelo foi treinado com prevalência π_treino e vai trabalhar com
    π_novo. Se só a proporção mudou, a regra de Bayes dá a correção exata. Ela age nas <em>odds</em>, a razão
    p / (1 − p) entre acontecer e não acontecer:
  </p>
  <div class="formula">novas odds = p / (1 − p) ×<br>[π_novo / (1 − π_novo)] /<br>[π_treino / (1 − π_treino)]<br>novo p =<br>novas odds / (1 + novas odds)</div>
  <p>
    No projeto, o modelo treinado com 25% de defeitos dá em média 0,099 na produção, onde a taxa real é 0,030. Corrigida para 3%, a
    média passa a 0,035, e o log loss cai de 0,150 para 0,074. A AUC fica idêntica, porque a correção é crescente. O erro que sobra
    na figura não sai com essa conta: para ele, é preciso calibrar com dados da produção.
  </p>
  ${figuraCalibracao()}

  <h2>Multiclasse: macro, micro e ponderada</h2>
  <p>
    Com mais de duas classes, cada uma tem a sua precisão, o seu recall e o seu F1. Há três jeitos de resumi-los:
  </p>
  <ul>
    <li><strong>Macro:</strong> a média simples das classes. Uma classe rara pesa tanto quanto uma comum.</li>
    <li><strong>Ponderada</strong> (<code>weighted</code>): cada classe pesa pelo seu número de casos.</li>
    <li>
      <strong>Micro:</strong> soma VP, FP e FN de todas as classes antes de dividir. Quando cada caso tem um só rótulo, o micro-F1 é
      igual à acurácia.
    </li>
  </ul>
  <p>
    <strong>Exemplo.</strong> De 100 peças, 80 são boas, 15 estão em risco e 5 estão trincadas. O modelo aponta 85 boas, 14 em risco e 1
    trincada, e acerta 78, 12 e 1. O F1 de cada classe é 2 × acertos / (reais + apontadas): 0,945, 0,828 e 0,333. O F1 macro é 0,702, o
    ponderado é 0,897, e o micro é 0,910, igual à acurácia. Só o macro mostra que o modelo quase não acha trincas. Quando a classe rara
    importa, informe o macro e a métrica dessa classe.
  </p>
  <p>
    Para a AUC com várias classes, <code>roc_auc_score(..., multi_class='ovr')</code> compara cada classe com o resto e tira a média.
  </p>

  <h2>Validação cruzada com classe rara</h2>
  <p>
    Com uma classe rara, cada fold da <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a> tem poucos positivos, e a
    média dos F1 dos folds fica torta. Forman e Scholz mostraram o problema em
    2010, e a saída: junte as previsões de todos os folds (<code>cross_val_predict</code>) e calcule a métrica uma vez só. Medimos isso
    em 10 bases de 1.500 casos, com 1% de positivos e 10 folds:
  </p>
  ${tabela(
    ['Como calcular', 'F1'],
    [
      ['Média do F1 de cada fold', tresCasas(folds.media)],
      ['F1 das previsões juntas', tresCasas(folds.juntas)],
      ['F1 real, em 50 mil casos novos', tresCasas(folds.real)],
    ],
  )}
  <p>
    Cada fold tem um ou dois positivos, e 55 dos 100 folds tiveram F1 zero: nenhum positivo foi pego naquele pedaço. A média dos
    folds ficou 0,12 abaixo do F1 real; a conta com tudo junto, só 0,02. Com 3% de positivos as duas contas se aproximam (0,593 e
    0,615), mas o F1 de cada fold ainda varia muito: 90% deles ficaram entre 0,33 e 0,89.
  </p>
  <p>
    <code>StratifiedKFold</code> reparte os positivos por igual entre os folds. Mesmo assim, desconfie de uma métrica por fold com
    menos de algumas dezenas de positivos.
  </p>

  <h2>Qual métrica usar, por perguntas</h2>
  ${figuraDecisao()}
  ${tabela(
    ['Pergunta', 'Se sim', 'Cuidado'],
    [
      [
        'Alguém examina os k casos de maior risco por dia?',
        'Precisão e recall no topo k',
        'O k vem da capacidade, e não do modelo',
      ],
      [
        'Os custos dos dois erros são conhecidos?',
        'Custo esperado, com limiar C_FP / (C_FP + C_FN)',
        'A fórmula pede probabilidades calibradas',
      ],
      [
        'A probabilidade vira um número do negócio?',
        'Log loss, Brier e diagrama de calibração',
        'A AUC não mede calibração',
      ],
      [
        'Os positivos são raros?',
        'Precisão média e precisão no limiar',
        'Use a prevalência da produção, e não a do teste',
      ],
      [
        'A classe majoritária é a positiva?',
        'MCC ou acurácia balanceada',
        'O F1 ignora os verdadeiros negativos',
      ],
      [
        'Há mais de duas classes, e uma rara importa?',
        'F1 macro e a métrica da classe rara',
        'As médias micro e ponderada a escondem',
      ],
      [
        'São dois modelos em comparação?',
        'A diferença, com bootstrap pareado',
        'Intervalos separados que se cruzam não provam empate',
      ],
    ],
  )}

  <h2>Quando usar</h2>
  ${tabela(
    ['Situação', 'Métrica principal'],
    [
      ['Classes equilibradas e erros de custo parecido', 'Acurácia'],
      ['O FN é o pior erro (doença, fraude, calote)', 'Recall'],
      ['O FP é o pior erro (spam, uma recomendação errada e cara)', 'Precisão'],
      ['Classes desbalanceadas, sem um custo claro', 'F1 (ou PR-AUC)'],
      ['Comparar modelos antes de escolher o limiar', 'AUC (ROC)'],
      ['A probabilidade vira decisão ou dinheiro (risco, preço, prioridade)', 'Log loss e calibração'],
      ['Os dois custos de erro são conhecidos', 'Custo esperado no limiar C_FP / (C_FP + C_FN)'],
      ['Capacidade fixa de exame (k casos por dia)', 'Precisão e recall no topo k'],
      [
        'A classe positiva é a majoritária, ou se quer um número que use a matriz toda',
        'MCC ou acurácia balanceada',
      ],
      ['Várias classes, com uma rara que importa', 'F1 macro e a métrica da classe rara'],
    ],
  )}

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>A matriz mostra exatamente onde o modelo erra.</li>
        <li>Precisão e recall ligam o modelo ao custo real do negócio.</li>
        <li><code>classification_report</code> dá tudo de uma vez.</li>
        <li>Recall e FPR não dependem da prevalência, e a precisão em outra fila sai de uma fórmula.</li>
        <li>Log loss e Brier premiam a probabilidade honesta.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>A acurácia sozinha engana com dados desbalanceados.</li>
        <li>Todas as métricas da matriz dependem do limiar escolhido.</li>
        <li>O F1 ignora o VN e dá o mesmo peso a FP e FN.</li>
        <li>Precisão, F1 e precisão média mudam com a prevalência.</li>
        <li>Com poucos positivos, toda métrica tem um intervalo largo.</li>
        <li>A AUC nada diz sobre calibração.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>Um modelo antifraude analisou 100 transações: VP = 40, FP = 10, VN = 45 e FN = 5.</p>
  <ol>
    <li><strong>Acurácia:</strong> (40 + 45) / 100 = 0,85.</li>
    <li><strong>Precisão:</strong> 40 / (40 + 10) = 0,80. De cada 10 alertas, 8 eram fraude.</li>
    <li><strong>Recall:</strong> 40 / (40 + 5) = 0,89. O modelo pegou 89% das fraudes.</li>
    <li><strong>F1:</strong> 2 × 0,80 × 0,889 / (0,80 + 0,889) = 1,422 / 1,689 ≈ 0,84.</li>
  </ol>
  ${figuraMatriz()}
  <p>
    <strong>A curva ROC e a AUC, caso a caso.</strong> Seis clientes, com a probabilidade de cancelar que o modelo deu e o que
    aconteceu (1 = cancelou):
  </p>
  ${tabela(
    ['Cliente', 'A', 'B', 'C', 'D', 'E', 'F'],
    [
      ['probabilidade', '0,9', '0,8', '0,7', '0,6', '0,4', '0,2'],
      ['real', '1', '1', '0', '1', '0', '0'],
    ],
  )}
  <ol>
    <li>
      <strong>Os pontos da curva.</strong> Há 3 positivos (A, B, D) e 3 negativos (C, E, F). Baixe o limiar aos poucos. Em 0,9, só A é
      positivo: TPR de 1/3 e FPR de 0. Em 0,8 entra B: TPR de 2/3 e FPR de 0. Em 0,7 entra C, um negativo: 2/3 e 1/3. Em 0,6 entra D: 1 e
      1/3. Depois, E e F levam a FPR a 2/3 e a 1.
    </li>
    <li>
      <strong>A AUC por pares.</strong> São 3 × 3 = 9 pares. A e B ganham dos três negativos: 6 pares certos. D, com 0,6, ganha de E e F
      e perde de C: 2 certos e 1 errado. AUC = 8 ÷ 9 ≈ 0,89, a mesma área sob a escada da figura.
    </li>
    <li>
      <strong>O log loss.</strong> As probabilidades dadas à classe certa são 0,9, 0,8, 0,3, 0,6, 0,6 e 0,8; C era 0 e recebeu 0,7, então
      sobrou 0,3. Os custos somam 0,105 + 0,223 + 1,204 + 0,511 + 0,511 + 0,223 = 2,777. O log loss é 2,777 ÷ 6 ≈ 0,46, melhor que o 0,69
      de quem responde sempre 0,5. O maior custo é o de C, o negativo com escore alto.
    </li>
  </ol>
  ${figuraRoc()}
  ${figuraLogLoss()}

  <h2>Como usar no scikit-learn</h2>
  ${codigo(py`
    import numpy as np
    from sklearn.metrics import (accuracy_score, classification_report, confusion_matrix,
                                 f1_score, precision_score, recall_score)

    # 'modelo' já foi treinado com X_train e y_train
    y_pred = modelo.predict(X_test)
    tn, fp, fn, tp = confusion_matrix(y_test, y_pred).ravel()
    print('acurácia', accuracy_score(y_test, y_pred))
    print('precisão', precision_score(y_test, y_pred, zero_division=0))
    print('recall', recall_score(y_test, y_pred))
    print('F1', f1_score(y_test, y_pred))
    print(classification_report(y_test, y_pred))  # tudo, por classe

    # Outros limiares
    prob = modelo.predict_proba(X_test)[:, 1]
    for limiar in (0.3, 0.5, 0.7):
        previsto = (prob >= limiar).astype(int)
        print(limiar, precision_score(y_test, previsto, zero_division=0), recall_score(y_test, previsto))

    # Overfitting? Compare treino e teste
    print(modelo.score(X_train, y_train), modelo.score(X_test, y_test))

    # Ordem e probabilidade
    from sklearn.metrics import average_precision_score, log_loss, roc_auc_score, roc_curve
    fpr, tpr, limiares = roc_curve(y_test, prob)
    print('AUC', roc_auc_score(y_test, prob))  # 0,5 é o acaso; 1, perfeito
    print('precisão média', average_precision_score(y_test, prob))
    print('log loss', log_loss(y_test, prob))  # responder sempre 0,5 dá 0,693

    # Calibração
    from sklearn.calibration import CalibratedClassifierCV, calibration_curve
    taxa_real, prevista = calibration_curve(y_test, prob, n_bins=10)
    # 'isotonic' só com muitos dados
    calibrado = CalibratedClassifierCV(modelo, method='sigmoid', cv=5).fit(X_train, y_train)

    # Métricas da matriz toda, F-beta e macro
    from sklearn.metrics import balanced_accuracy_score, fbeta_score, matthews_corrcoef
    print(matthews_corrcoef(y_test, y_pred), balanced_accuracy_score(y_test, y_pred))
    print(fbeta_score(y_test, y_pred, beta=2), f1_score(y_test, y_pred, average='macro'))

    # Limiar pelo custo
    C_FP, C_FN = 40, 2000
    alertas = calibrado.predict_proba(X_test)[:, 1] >= C_FP / (C_FP + C_FN)

    # Intervalo da AUC por bootstrap
    r = np.random.RandomState(0)
    y = np.asarray(y_test)
    aucs = []
    for _ in range(1000):
        i = r.randint(0, len(y), len(y))
        aucs.append(roc_auc_score(y[i], prob[i]))
    print(np.percentile(aucs, [2.5, 97.5]))

    # Classe rara: junte as previsões dos folds e calcule um F1 só
    from sklearn.model_selection import StratifiedKFold, cross_val_predict
    folds = StratifiedKFold(10, shuffle=True, random_state=0)
    print(f1_score(y_train, cross_val_predict(modelo, X_train, y_train, cv=folds)))
  `)}
  <p>
    O scikit-learn 1.5 trouxe o <code>TunedThresholdClassifierCV</code>, que escolhe o limiar por validação cruzada, para uma métrica ou
    um custo. Ele não existe na versão 1.4, a do Python desta página. Por isso, neste curso, o limiar é escolhido à mão.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Livros:</strong> <em>An Introduction to Statistical Learning</em>, seção 4.4.2, traz a matriz, a ROC e o limiar num
      exemplo de crédito. <em>Hands-On Machine Learning</em>, de Aurélien Géron, trata das duas curvas no capítulo 3. <em>Pattern
      Recognition and Machine Learning</em>, de Bishop, mostra na seção 1.5 como minimizar o custo esperado com uma matriz de perdas.
    </li>
    <li>
      <strong>Custo:</strong> <em>The Foundations of Cost-Sensitive Learning</em> (Elkan, 2001) deriva o limiar de custo e a correção da
      prevalência no treino.
    </li>
    <li>
      <strong>Prevalência na produção:</strong> Saerens, Latinne e Decaestecker (2002) estimam a nova prevalência sem rótulos, com o
      algoritmo EM.
    </li>
    <li>
      <strong>Regras próprias:</strong> <em>Strictly Proper Scoring Rules, Prediction, and Estimation</em> (Gneiting e Raftery, 2007).
    </li>
    <li>
      <strong>Curvas de custo:</strong> Drummond e Holte (2006) desenham o desempenho para todas as combinações de custo e prevalência num
      gráfico só. É uma alternativa à ROC quando os custos são incertos.
    </li>
    <li>
      <strong>AUC parcial:</strong> <code>roc_auc_score(..., max_fpr=0.1)</code> mede a área só na faixa de FPR que interessa.
    </li>
    <li>
      <strong>Desbalanceamento no treino:</strong> pesos por classe e reamostragem são o assunto da lição
      <a href="#/ml/dados-desbalanceados">Dados desbalanceados</a>.
    </li>
  </ul>
`;
