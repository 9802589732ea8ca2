/*
 * Builds the lesson's article as one HTML string, with most of its worked results computed while
 * the text is assembled. Small constants for the coffee and softmax examples are calculated once
 * when the module loads; fits, gradient steps and charts run when teoria is called. Examples and
 * costs come from dados, which also feeds the charts, so prose and drawings quote the same source,
 * and the tumour table comes from the measurements of the guided project. Numbers written directly
 * in the sentences do not follow the data and need checking whenever an example changes.
 */
import { comSinal, formatar, n2, n3 } from '../../../src/formato';
import { sigmoide } from '../../../src/labs/math/regressao';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/regressao-logistica';
import {
  ajusteLogistico,
  BLOQUEAR_BOA,
  DEIXAR_FRAUDE,
  descer,
  limiarDaFraude,
  retaComDistante,
  retaDosAlunos,
  seis,
  separaveis,
} from './dados';
import {
  figuraCusto,
  figuraFronteira,
  figuraLimiar,
  figuraRetaOuSigmoide,
  figuraSeparaveis,
} from './figuras';

/**
 * Takes a probability below 1: 0.8 gives 0.8/0.2 = 4, while 1 would divide by zero and give
 * Infinity. The table of log-odds takes the logarithm of the result, so 0 would not work there
 * either. The section on coefficients uses it in the other direction too: from p = 0.5 the odds
 * are 1, a weight of 0.4 takes them to about 1.49, and 1.49/(1 + 1.49) ≈ 0.60 is the new
 * probability.
 */
const odds = (p: number) => p / (1 - p);

/** Quem toma café e quem não toma, entre fumantes e não fumantes: quantos adoeceram, de quantos. */
const CAFE = {
  fumantes: { com: [40, 80], sem: [10, 20] },
  naoFumantes: { com: [2, 20], sem: [8, 80] },
  todos: { com: [42, 100], sem: [18, 100] },
} as const;

/**
 * Starts from counts and not from a probability: the pair is how many fell ill and the size of the
 * group, so [42, 100] gives 42/58 ≈ 0.72. Passing the healthy count as the second number would
 * give a wrong result without any error, and a group in which everyone is ill divides by zero. The
 * totals in CAFE are typed and must remain the sum of the two subgroups, as in 40 + 2 = 42 ill
 * among 80 + 20 = 100 coffee drinkers.
 */
const oddsDe = ([doentes, total]: readonly [number, number]) => doentes / (total - doentes);
/**
 * About 0.724/0.220 ≈ 3.30 for everyone together. Inside the subgroups the ratio is exactly 1:
 * 40/40 against 10/10 for smokers, and 2/18 against 8/72 for the others. The confounding example
 * depends on this contrast, because the text says that the coffee coefficient drops to zero once
 * smoking enters the model. Any change to the counts has to preserve equal odds within each
 * subgroup.
 */
const razaoDoCafe = oddsDe(CAFE.todos.com) / oddsDe(CAFE.todos.sem);
/** O erro padrão do coeficiente de uma feature 0/1 sozinha: a raiz da soma dos inversos das quatro contagens. */
const erroDoCafe = Math.sqrt(
  [CAFE.todos.com, CAFE.todos.sem].reduce(
    (s, [doentes, total]) => s + 1 / doentes + 1 / (total - doentes),
    0,
  ),
);
/**
 * Gives one end of the 95% interval on the log-odds scale, the lower with −1 and the upper with 1.
 * The logarithm of the ratio is about 1.19 and the standard error about 0.33, so the ends are near
 * 0.55 and 1.84. The interval is symmetric on this scale, so the text exponentiates the ends
 * afterwards, giving roughly 1.73 to 6.30 around 3.30. The lower end must stay above zero for the
 * sentence saying that the interval excludes 1 to hold.
 */
const pontaDoCafe = (sinal: 1 | -1) => Math.log(razaoDoCafe) + sinal * 1.96 * erroDoCafe;

/** Os escores de três classes e e elevado a cada um. */
const NOTAS = { gato: 3, cachorro: 1, coelho: 0 };
/**
 * Denominator of the softmax, shared by the rows of the class table: e³ + e¹ + e⁰ ≈ 20.09 + 2.72 +
 * 1 = 23.80. Dividing by it gives about 0.84, 0.11 and 0.04; the exact shares add up to 1, though
 * these roundings add up to 0.99. It is computed from NOTAS, so a class added there enters both
 * the sum and the table, whose rows follow the order of the keys.
 */
const somaDasNotas = Object.values(NOTAS).reduce((s, z) => s + Math.exp(z), 0);

/**
 * Returns the complete article and keeps nothing between calls, so the fits, descents and charts
 * requested in the template are requested again each time. The hand-worked gradient step is typed
 * text: (0.5 + 1 − 1.5 + 2 − 2.5 − 3)/6 = −3.5/6 ≈ −0.583, and a step of 0.1 takes w to 0.0583.
 * That last figure is printed from descer(1), so the typed part must use the same starting point,
 * data and rate as descer.
 */
export function teoria(): string {
  // Supplies w and b at the bottom of the bowl, while the cost at that point is printed from
  // descer(30_000); the two must describe the same minimum for the paragraph to agree. The
  // boundary is −b/w, the x where w·x + b = 0. For the results listed in the text, 0, 0, 1, 0, 1,
  // 1 for 1 to 6 hours, replacing x with 7 − x swaps the classes, so the boundary falls in the
  // middle, at 3.5. These classes overlap, so finite weights exist even without a penalty, unlike
  // in the separable example.
  const fim = ajusteLogistico(seis);
  // Two rows of the tumour table, in this order, each with its threshold, missed malignant cases,
  // needless biopsies and mean cost. The first must have a threshold of exactly 0.5, because the
  // table compares with === to choose between the plain label and the p* one. The costs 100 and 5
  // in the paragraph before it are typed, and by the formula in the article they give p* = 5/105 ≈
  // 0.048, so they must match the ones used in the project.
  const { limiarMeio, limiarOtimo } = medidas;

  // Lists and table rows are arrays returned by map and placed in the template without join, so
  // the html tag has to accept arrays as well as strings and numbers. In the Python samples a lone
  // brace stays literal, which lets f-strings pass through untouched, but a dollar sign before a
  // brace would be read as an interpolation. The sample's threshold, 20/(20 + 80) = 0.2, is
  // written out and does not follow BLOQUEAR_BOA and DEIXAR_FRAUDE, which feed the section on
  // costs.
  return html`
    <h2>O que é</h2>
    <p>
      Apesar do nome, a regressão logística é um modelo de <strong>classificação</strong>. Este cliente vai deixar de pagar?
      Este e-mail é spam? Para cada caso, ela estima a probabilidade de a resposta ser sim, a classe positiva. Um limiar,
      quase sempre 0,5, transforma a probabilidade em classe.
    </p>
    <p>O modelo tem três peças, e o artigo trata delas nesta ordem:</p>
    <ol>
      <li>
        <strong>O modelo:</strong> um escore linear, z = w·x + b, que a função sigmoide transforma em probabilidade.
      </li>
      <li>
        <strong>A função de custo</strong>, ou perda: o log loss (também escrito log-loss), que vem da máxima verossimilhança.
      </li>
      <li>
        <strong>O otimizador:</strong> o gradiente descendente ou um parente dele. Ao contrário da regressão linear, aqui não
        há uma fórmula que dê os pesos de uma vez.
      </li>
    </ol>

    <h2>Intuição</h2>
    <p>
      Quinze alunos fizeram uma prova. Marque 1 para quem passou e 0 para quem não passou. Por que não ajustar uma reta a
      esses pontos, como na <a href="#/ml/regressao-linear">regressão linear</a>?
    </p>
    <p>
      Porque a reta não tem limites. Nas pontas, ela prevê menos que 0 e mais que 1, e nenhuma probabilidade é assim. Além
      disso, um ponto distante a entorta. Ponha na turma um aluno que estudou 20 horas e passou, o que não surpreende
      ninguém. A reta se deita para chegar perto dele, e a previsão para 4 horas de estudo cai de
      ${n3(retaDosAlunos(4))} para ${formatar(retaComDistante(4), 4)}. Quem estudou 4 horas muda de classe por causa de um
      colega que estudou 20.
    </p>
    ${figuraRetaOuSigmoide()}

    <h2>De onde vem a sigmoide: odds e log-odds</h2>
    <p>
      Um modelo linear produz qualquer número, de −∞ a +∞. Uma probabilidade vive entre 0 e 1. Falta uma transformação que
      leve de um lado ao outro, e ela tem dois passos.
    </p>
    <p>
      O primeiro são as <strong>odds</strong>, a chance de acontecer dividida pela de não acontecer: p/(1 − p). Com p = 0,8,
      as odds são 0,8/0,2 = 4, ou "quatro para um". Elas vão de 0 a +∞. O segundo passo é o logaritmo, que dá as
      <strong>log-odds</strong>, também chamadas de <em>logit</em>. Elas vão de −∞ a +∞, com o zero em p = 0,5.
    </p>
    <table class="tabela">
      <thead>
        <tr>
          <th>p</th>
          <th>odds = p/(1 − p)</th>
          <th>log-odds = ln(odds)</th>
        </tr>
      </thead>
      <tbody>
        ${[0.1, 0.2, 0.5, 0.8, 0.9].map(
          (p) => html`
            <tr>
              <td>${formatar(p, 1)}</td>
              <td>${n3(odds(p))}</td>
              <td>${p === 0.5 ? '0' : comSinal(Math.log(odds(p)), 3)}</td>
            </tr>
          `,
        )}
      </tbody>
    </table>
    <p>
      A hipótese do modelo é que <strong>as log-odds são lineares nas features</strong>. Isole p, e a sigmoide aparece. Ela é
      a inversa do logit:
    </p>
    <div class="formula">
      ln(p/(1 − p)) = z = w·x + b<br>p/(1 − p) = e<sup>z</sup><br>p = e<sup>z</sup> − p·e<sup>z</sup> ⇒ p·(1 + e<sup>z</sup>) =
      e<sup>z</sup><br>p = e<sup>z</sup>/(1 + e<sup>z</sup>) = 1/(1 + e<sup>−z</sup>) = σ(z)
    </div>
    <p>
      Daí sai a leitura dos pesos. Quando xⱼ sobe 1 e as outras features ficam fixas, as log-odds sobem wⱼ, e as odds são
      multiplicadas por e<sup>wⱼ</sup>.
    </p>
    <p class="destaque">
      📚 Há outro caminho até a mesma fórmula. Se cada classe é uma nuvem normal e as duas têm a mesma matriz de covariância,
      o teorema de Bayes dá exatamente P(y = 1 | x) = σ(w·x + b). A regressão logística aprende esse w direto dos dados, sem
      supor que as nuvens são normais. A conta está no capítulo 4 de <em>The Elements of Statistical Learning</em> e no
      capítulo 4 de <em>Pattern Recognition and Machine Learning</em>.
    </p>

    <h2>A sigmoide e suas propriedades</h2>
    <div class="formula">
      σ(z) = 1/(1 + e<sup>−z</sup>), σ(0) = 0,5<br>σ(−z) = 1 − σ(z)<br>σ′(z) = σ(z)·(1 − σ(z))
    </div>
    <ul>
      <li>
        <strong>Simetria:</strong> σ(−2) = 1 − σ(2) = 1 − ${n3(sigmoide(2))} = ${n3(sigmoide(-2))}. Trocar o sinal de z troca
        as duas classes de lugar.
      </li>
      <li>
        <strong>Inclinação:</strong> é maior em z = 0, onde vale 0,5·0,5 = 0,25, e quase some nas pontas. Em z = 2, já caiu
        para ${n3(sigmoide(2))}·${n3(sigmoide(-2))} ≈ ${n3(sigmoide(2) * sigmoide(-2))}. Perto da fronteira, uma pequena
        mudança em x mexe muito na probabilidade. Longe dela, quase nada.
      </li>
      <li>
        <strong>Valores para guardar:</strong> σ(2) ≈ ${n2(sigmoide(2))}, σ(−2) ≈ ${n2(sigmoide(-2))},
        σ(4) ≈ ${n2(sigmoide(4))} e σ(2,197) ≈ 0,9, porque 2,197 ≈ ln 9.
      </li>
    </ul>
    <p>No laboratório desta lição, arraste z e veja a probabilidade e a classe mudarem.</p>

    <h2>A fronteira de decisão é uma reta</h2>
    <p>
      Com limiar 0,5, o modelo diz "classe 1" quando σ(z) ≥ 0,5, e isso acontece exatamente quando z ≥ 0. A fronteira é,
      portanto, o conjunto dos pontos em que w·x + b = 0: uma reta com duas features, um plano com três, um hiperplano com n.
      A sigmoide é curva, mas a regressão logística é um <strong>classificador linear</strong>.
    </p>
    <p>
      Os outros níveis de probabilidade são paralelos à fronteira. P = 0,9 é a reta em que z = ln 9 ≈ 2,197, e P = 0,1, aquela
      em que z = −2,197. O vetor w é perpendicular a todas e aponta para a classe 1. O tamanho dele diz quanto o modelo é
      confiante: com pesos grandes, a faixa de 0,1 a 0,9 é estreita; com pesos pequenos, é larga.
    </p>
    ${figuraFronteira()}

    <h2>De onde vem o log-loss: máxima verossimilhança</h2>
    <p>
      Treinar é escolher w e b. O critério é a <strong>máxima verossimilhança</strong>: ficam os valores que tornam o que
      aconteceu o mais provável possível.
    </p>
    <ol>
      <li>
        <strong>Um exemplo.</strong> O modelo diz que P(y = 1) = p. A probabilidade do que aconteceu é p, se y = 1, e 1 − p, se
        y = 0. As duas cabem numa expressão só, p<sup>y</sup>·(1 − p)<sup>1 − y</sup>, porque um dos expoentes é sempre zero.
      </li>
      <li>
        <strong>Todos os exemplos.</strong> Se eles são independentes, as probabilidades se multiplicam. O produto é a
        verossimilhança, ℒ = Π pᵢ<sup>yᵢ</sup>·(1 − pᵢ)<sup>1 − yᵢ</sup>.
      </li>
      <li>
        <strong>O logaritmo.</strong> Um produto de mil números menores que 1 é pequeno demais para o computador. O logaritmo o
        transforma em soma e não muda o lugar do máximo.
      </li>
      <li>
        <strong>O sinal e a média.</strong> Otimizadores minimizam, então se troca o sinal. Dividir por n deixa o valor
        comparável entre bases de tamanhos diferentes.
      </li>
    </ol>
    <p>O que sobra é o <strong>log loss</strong>, ou entropia cruzada:</p>
    <div class="formula">L = −(1/n)·Σ[yᵢ·ln(pᵢ)<br>+ (1 − yᵢ)·ln(1 − pᵢ)]</div>
    <p>
      Três alunos servem de exemplo. Dois passaram, e o modelo tinha dado a eles 0,9 e 0,6. O terceiro não passou, e o modelo
      tinha dado 0,2. A verossimilhança é 0,9·0,6·0,8 = ${n3(0.9 * 0.6 * 0.8)}, e o log loss,
      −ln(${n3(0.9 * 0.6 * 0.8)})/3 ≈ ${n3(-Math.log(0.9 * 0.6 * 0.8) / 3)}. Quem responde 0,5 para todo mundo tem log loss
      ln 2 ≈ ${n3(Math.LN2)}. Com as classes equilibradas, é o número a vencer.
    </p>
    ${figuraCusto()}
    <p>
      E por que não o erro ao quadrado, o MSE da regressão linear? Por dois motivos. Ele quase não distingue um erro de um erro
      absurdo: se y = 1 e o modelo disse 0,001, o quadrado cobra ${n3(0.999 ** 2)}, e o log loss,
      ${formatar(-Math.log(0.001), 1)}. E, junto com a sigmoide, ele forma um relevo com regiões planas, em que o otimizador
      pode parar longe do melhor lugar. O log loss com a sigmoide é <strong>convexo</strong>, uma tigela: todo mínimo que se
      encontra é o melhor que existe.
    </p>

    <h2>O gradiente: um passo à mão</h2>
    <p>
      O <strong>gradiente descendente</strong> começa com pesos quaisquer e dá passos ladeira abaixo. A ladeira é a derivada do
      log loss, e as contas se simplificam até sobrar quase nada:
    </p>
    <div class="formula">
      ∂L/∂w = (1/n)·Σ(pᵢ − yᵢ)·xᵢ<br>∂L/∂b = (1/n)·Σ(pᵢ − yᵢ)<br>w ← w − η·∂L/∂w<br>b ← b − η·∂L/∂b
    </div>
    <p>
      Cada exemplo puxa o peso com a força do seu erro, pᵢ − yᵢ, vezes a feature. É a mesma forma do gradiente da regressão
      linear. O η (eta) é a taxa de aprendizado, o tamanho do passo.
    </p>
    <p>
      Seis alunos estudaram de 1 a 6 horas, e os resultados foram 0, 0, 1, 0, 1, 1. Partimos de w = b = 0, com η = 0,1:
    </p>
    <ol>
      <li><strong>Probabilidades:</strong> z = 0 para todos, então todo pᵢ é 0,5.</li>
      <li><strong>Erros pᵢ − yᵢ:</strong> 0,5; 0,5; −0,5; 0,5; −0,5; −0,5.</li>
      <li>
        <strong>Gradiente de w:</strong> (0,5·1 + 0,5·2 − 0,5·3 + 0,5·4 − 0,5·5 − 0,5·6)/6 = −3,5/6 ≈ −0,583.
      </li>
      <li><strong>Gradiente de b:</strong> os erros se cancelam, e ele é 0.</li>
      <li>
        <strong>Passo:</strong> w = 0 + 0,1·0,583 = ${formatar(descer(1).w, 4)} e b = 0.
      </li>
    </ol>
    <p>
      O log loss caiu de ${n3(descer(0).custo)} para ${n3(descer(1).custo)}. Depois de 100 passos, está em
      ${n3(descer(100).custo)}; depois de 1.000, em ${n3(descer(1000).custo)}. O fundo da tigela é ${n3(descer(30_000).custo)},
      com w = ${n3(fim.w)} e b = ${comSinal(fim.b, 3)}. A fronteira fica em ${n3(-fim.b)}/${n3(fim.w)} = ${formatar(-fim.b / fim.w, 1)}
      horas.
    </p>
    <p>
      O scikit-learn usa por padrão um parente mais esperto, o L-BFGS, que também leva em conta a curvatura e chega ao fundo em
      poucas dezenas de passos. Se ele avisar que não convergiu, padronize as features. Só depois aumente
      <code>max_iter</code>.
    </p>

    <h2>O limiar sai dos custos</h2>
    <p>
      O modelo entrega uma probabilidade. A decisão é outra conta, e 0,5 só é o limiar certo quando os dois erros custam o mesmo.
      Baixar o limiar acha mais positivos (o <a href="#/ml/avaliacao-classificacao/teoria">recall</a> sobe) e aceita mais
      alarmes falsos (a precisão costuma cair). As
      probabilidades continuam as mesmas.
    </p>
    <p>
      Um banco decide se bloqueia uma compra. Bloquear uma compra boa, um falso positivo, custa R$ ${BLOQUEAR_BOA}. Deixar passar
      uma fraude, um falso negativo, custa R$ ${DEIXAR_FRAUDE}. Se a probabilidade de fraude é p, bloquear custa em média
      (1 − p)·C<sub>FP</sub>, e liberar, p·C<sub>FN</sub>. Vale bloquear quando liberar sai mais caro:
    </p>
    <div class="formula">
      p·C<sub>FN</sub> ≥ (1 − p)·C<sub>FP</sub><br>⇒ p ≥ p* = C<sub>FP</sub>/(C<sub>FP</sub> + C<sub>FN</sub>)
    </div>
    <p>
      Aqui, p* = ${BLOQUEAR_BOA}/(${BLOQUEAR_BOA} + ${DEIXAR_FRAUDE}) = ${formatar(limiarDaFraude, 1)}.
    </p>
    ${figuraLimiar()}
    <p>
      No projeto guiado, um modelo faz a triagem de tumores. Deixar escapar um maligno custa 100, e pedir uma biópsia à toa, 5.
      Veja os ${medidas.exames} exames do teste com os dois limiares:
    </p>
    <table class="tabela">
      <thead>
        <tr>
          <th>Limiar</th>
          <th>Malignos que escapam</th>
          <th>Biópsias à toa</th>
          <th>Custo médio por exame</th>
        </tr>
      </thead>
      <tbody>
        ${[limiarMeio, limiarOtimo].map(
          ({ limiar, escapam, aToa, custo }) => html`
            <tr>
              <td>${limiar === 0.5 ? '0,5' : `p* = ${n3(limiar)}`}</td>
              <td>${escapam}</td>
              <td>${aToa}</td>
              <td>${n2(custo)}</td>
            </tr>
          `,
        )}
      </tbody>
    </table>
    <p class="destaque">
      ⚠️ A fórmula de p* supõe probabilidades <strong>calibradas</strong>: dos casos que recebem 0,2, cerca de 20% são
      positivos. <code>class_weight='balanced'</code> infla as probabilidades da classe rara. Use um ou outro, não os dois. A
      lição <a href="#/ml/dados-desbalanceados/teoria">Dados desbalanceados</a> mostra por quê.
    </p>

    <h2>Regularização e dados separáveis</h2>
    <p>
      Seis alunos estudaram de 1 a 6 horas. Os três primeiros não passaram, e os três últimos passaram. Um corte em 3,5 horas
      separa todos, e parece o caso mais fácil que há. Sem regularização, ele não tem solução.
    </p>
    <p>
      Com a fronteira em 3,5, dobrar w e b não a tira do lugar, mas leva cada probabilidade para mais perto de 0 ou de 1, do lado
      certo. O log loss sempre diminui mais um pouco. Ele tende a zero sem nunca chegar, e os pesos crescem sem parar. O modelo
      termina dizendo "100%" com base em seis alunos.
    </p>
    <p>A <strong>regularização</strong> cobra pelo tamanho dos pesos. O scikit-learn minimiza:</p>
    <div class="formula">½·Σwⱼ² + C·Σcustoᵢ</div>
    <p>
      O custoᵢ é o log loss do exemplo i. O C multiplica os dados, não a penalidade. Ele é o <strong>inverso</strong> da força
      da regularização, o λ da regressão linear: C menor, pesos menores.
      O padrão é C = 1, com a penalidade L2, a do Ridge. Para zerar pesos, há a L1, com <code>penalty='l1'</code>
      (desde o scikit-learn 1.8, <code>l1_ratio=1</code>) e <code>solver='liblinear'</code> ou <code>'saga'</code>.
    </p>
    ${figuraSeparaveis()}
    <p>
      Com C = 1, quem estuda 4 horas tem ${n2(ajusteLogistico(separaveis, 1).prever(4))} de chance de passar. Com C = 10.000, tem
      ${n3(ajusteLogistico(separaveis, 10_000).prever(4))}. Escolha C por <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a> e padronize as features antes, ou a
      penalidade vai depender da unidade de cada uma.
    </p>
    <p>
      Há uma leitura bayesiana. Suponha, antes de ver os dados, que cada peso vem de uma distribuição normal de média 0 e
      variância C. Os pesos mais prováveis depois de ver os dados são exatamente os que minimizam a expressão acima. Um C pequeno
      diz "duvido de efeitos grandes", e os dados precisam insistir para provar o contrário.
    </p>

    <h2>Mais de duas classes: softmax</h2>
    <p>
      Com três classes ou mais, cada classe k tem os seus pesos e o seu escore, zₖ = wₖ·x + bₖ. A <strong>softmax</strong>
      transforma os escores em probabilidades que somam 1:
    </p>
    <div class="formula">P(y = k) = e<sup>zₖ</sup>/Σ e<sup>zⱼ</sup></div>
    <table class="tabela">
      <thead>
        <tr>
          <th>Classe</th>
          <th>Escore z</th>
          <th>e<sup>z</sup></th>
          <th>Probabilidade</th>
        </tr>
      </thead>
      <tbody>
        ${Object.entries(NOTAS).map(
          ([classe, z]) => html`
            <tr>
              <td>${classe}</td>
              <td>${z}</td>
              <td>${n2(Math.exp(z))}</td>
              <td>${n2(Math.exp(z))}/${n2(somaDasNotas)} ≈ ${n2(Math.exp(z) / somaDasNotas)}</td>
            </tr>
          `,
        )}
      </tbody>
    </table>
    <p>
      Só as diferenças entre os escores contam: somar 10 a todos não muda nada. Com duas classes, a softmax é a sigmoide da
      diferença, σ(z₁ − z₀). O <code>LogisticRegression</code> usa a softmax sozinho quando vê três classes ou mais, e o custo
      continua sendo o log loss: −ln da probabilidade dada à classe certa.
    </p>

    <h2>Como ler os coeficientes</h2>
    <p>
      Um peso de 0,4 multiplica as odds por e<sup>0,4</sup> ≈ ${n2(Math.exp(0.4))}. Esse fator é a <strong>razão de odds</strong>
      (<em>odds ratio</em>). Ele não multiplica a probabilidade, e o efeito sobre ela depende de onde ela parte:
    </p>
    <ul>
      ${[0.1, 0.5, 0.9].map((p) => {
        const novas = odds(p) * Math.exp(0.4);
        return html`
          <li>
            De ${formatar(p, 1)}, as odds vão de ${n2(odds(p))} a ${n2(novas)}, e a probabilidade sobe para
            ${n2(novas / (1 + novas))}.
          </li>
        `;
      })}
    </ul>
    <p>
      Para uma conta de cabeça, divida o peso por 4. É o máximo que a probabilidade anda, mais ou menos, quando a feature sobe 1:
      0,4/4 = 0,1. O 4 vem da maior inclinação da sigmoide, 0,25.
    </p>

    <h3>O que ficou de fora entra pela porta dos fundos</h3>
    <p>Café faz mal ao coração? Estes são 200 pacientes inventados, com os doentes de cada grupo:</p>
    <table class="tabela">
      <thead>
        <tr>
          <td></td>
          <th>Tomam café</th>
          <th>Não tomam</th>
          <th>Razão de odds</th>
        </tr>
      </thead>
      <tbody>
        ${Object.entries({
          Todos: CAFE.todos,
          Fumantes: CAFE.fumantes,
          'Não fumantes': CAFE.naoFumantes,
        }).map(
          ([grupo, { com, sem }]) => html`
            <tr>
              <td>${grupo}</td>
              <td>${com[0]} de ${com[1]}</td>
              <td>${sem[0]} de ${sem[1]}</td>
              <td>${n2(oddsDe(com) / oddsDe(sem))}</td>
            </tr>
          `,
        )}
      </tbody>
    </table>
    <p>
      Num modelo só com o café, o coeficiente é ln(${n2(razaoDoCafe)}) ≈ ${n2(Math.log(razaoDoCafe))}, e ele parece perigoso. Ponha
      o fumo no modelo, e o coeficiente do café vai a zero. Quem fuma toma mais café, e o café levava a culpa do cigarro. Isso é
      <strong>confundimento</strong>. Em outros dados, o coeficiente pode até trocar de sinal. Um coeficiente compara pessoas
      iguais nas features <em>que estão no modelo</em>, e só nelas.
    </p>

    <h3>Erro padrão e intervalo de confiança</h3>
    <p>
      Outra amostra daria outros pesos. Sem regularização, a curvatura do log loss no mínimo diz quanto eles variariam:
    </p>
    <div class="formula">
      Var(ŵ) ≈ (XᵀWX)⁻¹<br>W diagonal com pᵢ·(1 − pᵢ)<br>IC de 95%: ŵⱼ ± 1,96·SE(ŵⱼ)
    </div>
    <p>
      No modelo só com o café, SE = ${n2(erroDoCafe)}. O intervalo do coeficiente vai de ${n2(pontaDoCafe(-1))} a
      ${n2(pontaDoCafe(1))}, e o da razão de odds, de ${n2(Math.exp(pontaDoCafe(-1)))} a ${n2(Math.exp(pontaDoCafe(1)))}. Ele não
      contém o 1, e mesmo assim o café é inocente. O intervalo mede o acaso da amostra, não o que faltou no modelo.
    </p>
    <p>
      O scikit-learn não calcula essa tabela, e os pesos dele vêm encolhidos pela regularização. Para inferência, use o
      statsmodels.
    </p>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Dá probabilidades, e em geral bem calibradas.</li>
          <li>Treina em segundos e prevê na hora.</li>
          <li>Cada peso tem uma leitura.</li>
          <li>É um ponto de partida difícil de vencer quando os efeitos são quase lineares.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>A fronteira é reta, a não ser que você crie features como x² e x₁·x₂.</li>
          <li>Não descobre interações sozinha.</li>
          <li>Features muito correlacionadas deixam os pesos instáveis.</li>
          <li>Pede features padronizadas e categorias em one-hot.</li>
        </ul>
      </div>
    </div>

    <h2>Como usar no scikit-learn</h2>
    ${codigo(py`
      import numpy as np
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import log_loss, recall_score
      from sklearn.model_selection import GridSearchCV, train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, stratify=y, random_state=42)

      modelo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
      busca = GridSearchCV(modelo, {'logisticregression__C': np.logspace(-3, 2, 6)},
                           cv=5, scoring='neg_log_loss')
      busca.fit(X_treino, y_treino)

      prob = busca.predict_proba(X_teste)[:, 1]  # a coluna 1 é a classe positiva
      print(f'log-loss: {log_loss(y_teste, prob):.3f}')

      limiar = 20 / (20 + 80)
      print(f'recall: {recall_score(y_teste, prob >= limiar):.3f}')
    `)}
    <p>
      O <code>predict</code> usa sempre o limiar 0,5. Para outro limiar, compare você mesmo a probabilidade com ele, como na
      última linha.
    </p>
    <p>
      Para erros padrão e intervalos, use o statsmodels. Ele não está disponível nos exercícios deste curso; rode no seu
      computador:
    </p>
    ${codigo(py`
      import numpy as np
      import statsmodels.api as sm

      modelo = sm.Logit(y, sm.add_constant(X)).fit()
      print(modelo.summary())
      print(np.exp(modelo.conf_int()))  # os intervalos das razões de odds
    `)}

    <h2>Para ir além</h2>
    <p>Os livros estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Mínimos quadrados reponderados:</strong> o método de Newton aplicado ao log loss é uma sequência de regressões
        lineares com pesos. <em>The Elements of Statistical Learning</em>, seção 4.4.1.
      </li>
      <li>
        <strong>Logística ou análise discriminante?</strong> As duas têm a mesma fórmula e chegam aos pesos por caminhos
        diferentes. <em>The Elements of Statistical Learning</em>, seção 4.4.5.
      </li>
      <li>
        <strong>Regressão logística bayesiana:</strong> uma distribuição de pesos no lugar de um só valor.
        <em>Pattern Recognition and Machine Learning</em>, seção 4.5.
      </li>
    </ul>
  `;
}
