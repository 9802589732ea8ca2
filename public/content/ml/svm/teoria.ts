/*
 * Builds the SVM theory page as one long template, mixing prose with tables and figures. The small
 * data sets and helpers at the top run once, when the module loads, and supply the numbers of the
 * soft-margin example, the measured comparisons and the kernel table. The function teoria then
 * formats those values, adds results measured in the guided project and inserts the four figures.
 * Some numbers are computed and others are typed into the prose next to them, so a change to the
 * example data means rereading the paragraphs around it.
 */
import { formatar, n3, porcento } from '../../../src/formato';
import { produtoInterno, soma } from '../../../src/labs/math/comum';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/svm';
import { figuraDual, figuraGamas, figuraKernel, figuraPerdas } from './figuras';
import { rbf } from './treino';

/** Só as casas que o número tem, com o sinal de menos de verdade. */
const curto = (valor: number) => String(valor).replace('.', ',').replace('-', '−');

// ---------------------------------------------------------------- a margem suave, ponto a ponto

const W = [2, 1];
/**
 * Together with W it gives f(x) = 2x₁ + x₂ − 6, the boundary that the solved example also uses.
 * The prose states both values by hand, in the introduction to the table and again in the solved
 * example.
 */
const B = -6;
/**
 * The four points were placed to show each outcome in the table: clear of the margin on either
 * side, inside the margin, and on the wrong side. Their coordinates are integers or halves, so the
 * sums are exact in floating point and curto can print them without rounding.
 */
const FOLGAS = [
  { x: [3, 2], y: 1 },
  { x: [2, 2.5], y: 1 },
  { x: [2, 3], y: -1 },
  { x: [1, 2], y: -1 },
].map(({ x, y }) => {
  // For (3, 2) this is 6 + 2 − 6 = 2, and for (2, 2.5) it is 4 + 2.5 − 6 = 0.5. The sign gives the
  // predicted class, and y enters only in the next step.
  const f = produtoInterno(W, x) + B;
  // The slack is the hinge loss of the point. In order: (3, 2) has y·f = 2 and slack 0; (2, 2.5)
  // has 0.5 and 0.5; (2, 3), of class −1 with f = 1, has −1 and 2; (1, 2) has 2 and 0. Without the
  // cut at 0, points well on the right side would get a negative cost and cancel the violations of
  // the others.
  return { x, y, f, folga: Math.max(0, 1 - y * f) };
});
/**
 * 0 + 0.5 + 2 + 0 = 2.5. The prose repeats this 2,5 inside the two cost sums, so a new point in
 * FOLGAS requires editing that text.
 */
const somaDasFolgas = soma(FOLGAS.map(({ folga }) => folga));
/**
 * Half the squared norm of w: (2² + 1²) / 2 = 2.5. The offset B is left out, as in the formula
 * ½‖w‖². It equals the total slack only by coincidence, and the two are easy to confuse in the
 * prose.
 */
const penalidade = produtoInterno(W, W) / 2;
/**
 * C multiplies the slack and not the penalty. With C = 1 the total is 2.5 + 2.5 = 5, and with C =
 * 10 it is 2.5 + 25 = 27.5, shown as 27,5. It returns text already formatted for the page, not a
 * number to calculate with.
 */
const custoTotal = (C: number) => curto(penalidade + C * somaDasFolgas);

/**
 * Describes a point from its slack alone, which is enough because the slack is 1 − y·f whenever it
 * is positive. It expects a value that is never negative, as the hinge guarantees.
 */
function situacao(folga: number): string {
  // Comparing with exactly 0 works because Math.max returns a true 0 for y·f ≥ 1, not a small
  // remainder. This has to come before the next test, since 0 is also less than 1.
  if (folga === 0) return 'lado certo, fora da margem: não custa nada';
  // A slack below 1 means y·f is still positive, so the predicted class is right: 0.5 is inside
  // the margin, and 2 is on the wrong side. The limit, a slack of exactly 1, is a point on the
  // boundary itself, and none of the four points falls there.
  return folga < 1 ? 'lado certo, mas dentro da margem' : 'lado errado';
}

// ---------------------------------------------------------------- comparações medidas em Python

/** Acertos no teste de LinearSVC e LogisticRegression, e a parte das previsões iguais: médias de simulacoes.py. */
const LINEARES = [
  { base: 'duas luas', treino: 1400, svm: 0.85, logistica: 0.85, iguais: 0.997 },
  { base: 'sintética, 20 features', treino: 2800, svm: 0.812, logistica: 0.812, iguais: 0.994 },
  { base: 'câncer de mama', treino: 398, svm: 0.964, logistica: 0.975, iguais: 0.982 },
];

/** O acerto da LinearSVC na base de câncer, com C escolhido por validação cruzada: média de simulacoes.py. */
const CANCER_COM_C_ESCOLHIDO = 0.975;

/** Falhas não vistas e inspeções à toa entre as 900 máquinas do teste: médias de simulacoes.py. */
const MAQUINAS = [
  { regra: 'escore ≥ 0, o padrão', perdidas: 32.9, aToa: 0.6 },
  { regra: "<code>class_weight='balanced'</code>", perdidas: 13, aToa: 68.9 },
  { regra: 'limiar escolhido pelo custo', perdidas: 12.3, aToa: 74.5 },
].map((m) => ({ ...m, custo: (100 * m.perdidas + 5 * m.aToa) / 900 }));

// ---------------------------------------------------------------- o kernel RBF conforme a distância

const GAMAS = [0.1, 1, 10];

/**
 * Gives the text of one cell in the table of distance against γ. The number of decimals grows as
 * the value shrinks, so a small similarity still shows a digit other than zero and is not confused
 * with a vanished one.
 */
function semelhanca(distancia: number, gama: number): string {
  // The kernel depends only on the distance between its two points, so a pair in one dimension is
  // enough: one at distancia and the other at 0. For distance 2 and γ = 1 it is exp(−4) ≈ 0.018.
  const k = rbf(gama)([distancia], [0]);
  // Below this limit even five decimals could show only zeros. That happens with γ = 10 at
  // distance 2, where exp(−40) is about 4 × 10⁻¹⁸. The kernel never reaches 0 in the formula,
  // hence the ≈ sign.
  if (k < 1e-5) return '≈ 0';
  // In the table this is the row of distance 0, where exp(0) is exactly 1 for any γ. The text 1
  // marks identical points, without decimals that would make it look like a rounded value.
  if (k === 1) return '1';
  // Each limit is the smallest value that its number of decimals can show: from 0.001 up, three
  // are enough. With γ = 1 and distance 3, exp(−9) ≈ 0.000123 gets four and reads 0,0001. With γ =
  // 10 and distance 1, exp(−10) ≈ 0.0000454 gets five and reads 0,00005. Raising a limit costs
  // only an extra digit, but lowering one can turn a small value into zeros.
  return formatar(k, k < 1e-4 ? 5 : k < 1e-3 ? 4 : 3);
}

/**
 * Returns the whole page and takes no arguments: the input is the constants above and the
 * measurements of the project. It is a function and not a constant because the figures train their
 * models while the text is being put together, and nothing is kept between calls.
 */
export function teoria(): string {
  // The two votes in the small RBF example, for the new point (0.5, 0) with γ = 1. The support
  // vector of class +1 is 0.5 away, which gives exp(−0.25) ≈ 0.779. The one of class −1 is 1.5
  // away, which gives exp(−2.25) ≈ 0.105. With α = 1 and b = 0, f is the difference, about 0.67,
  // so the nearer vector wins.
  const [favor, contra] = [rbf(1)([1, 0], [0.5, 0]), rbf(1)([-1, 0], [0.5, 0])];
  // These come from the guided project, so its accuracies, its costs per image and its number of
  // support vectors appear here without being copied by hand. The sentences around them do state
  // conclusions, such as the balanced classes beating the threshold, and those have to be reread
  // if the measurements change.
  const { acerto, custo, vetoresDeSuporte } = medidas;

  // Lists produced by map go into the template as they are, with no join. The join in the slack
  // table only separates coordinates: a semicolon is used when one is not an integer, since (2,
  // 2,5) would be unreadable with a decimal comma. The header and the rows of the kernel table
  // walk the same GAMAS, which keeps the columns aligned. In the machine table, the cost is in
  // thousands of reais per machine: the default rule gives (100 × 32.9 + 5 × 0.6) / 900 ≈ 3.66,
  // and the chosen threshold about 1.78.
  return html`
    <h2>O que é</h2>
    <p>
      A SVM, ou máquina de vetores de suporte, é um classificador. Ela procura a fronteira que deixa o maior vão entre duas
      classes. Com 2 features, a fronteira é uma reta; com 3, um plano; com mais, chama-se hiperplano. O vão é a
      <strong>margem</strong>.
    </p>
    <p>
      Os pontos na borda da margem ou dentro dela são os <strong>vetores de suporte</strong>. Só eles definem a fronteira. Se
      você apagar todos os outros e treinar de novo, com a mesma escala e os mesmos parâmetros, nada muda.
    </p>
    <p>
      No scikit-learn, <code>SVC</code> classifica, <code>SVR</code> prevê números e <code>LinearSVC</code> é a versão linear,
      rápida em bases grandes.
    </p>

    <h2>Intuição</h2>
    <p>
      Entre dois bairros cabem muitas ruas. A SVM abre a avenida mais larga possível e põe a fronteira bem no meio dela. Por que
      a mais larga? Um ponto novo nunca cai exatamente onde caíram os do treino. Com espaço dos dois lados, ele pode variar um
      pouco e continuar do lado certo. No laboratório, gire a reta e tente achar a avenida mais larga antes de usar o botão.
    </p>
    <ul>
      <li>
        <strong>Margem suave e C.</strong> Quando as classes se misturam, nenhuma avenida fica vazia. O modelo aceita pontos
        dentro da margem ou do lado errado, e C é o preço de cada um. Com C alto, há poucos erros no treino e a margem é
        estreita: risco de overfitting. Com C baixo, o modelo tolera erros em troca de uma margem larga: risco de underfitting.
      </li>
      <li>
        <strong>O truque do kernel.</strong> Às vezes nenhuma reta separa as classes, mas um hiperplano as separaria num espaço
        com mais dimensões. O kernel mede a semelhança entre dois pontos como se eles estivessem lá, sem calcular esse espaço.
        Os mais usados são <code>linear</code>, <code>rbf</code> (o gaussiano, que é o padrão) e <code>poly</code>.
      </li>
      <li>
        <strong>Gamma.</strong> No kernel RBF, γ controla até onde vai a influência de cada ponto. Com γ alto, ela é curta, e a
        fronteira fica cheia de curvas: overfitting. Com γ baixo, ela vai longe, e a fronteira é lisa.
      </li>
    </ul>

    <h2>Fórmula</h2>
    <p>A fronteira é definida por um vetor w, com um peso por feature, e um número b:</p>
    <div class="formula">
      fronteira: w·x + b = 0<br>classe = sinal(w·x + b)<br>distância até a fronteira<br>= |w·x + b| ÷ ‖w‖
    </div>
    <p>
      O ponto em w·x é o produto interno: multiplique cada peso pela sua feature e some. ‖w‖ é o comprimento de w. Quanto menor
      ele for, mais larga é a margem. Por isso o treino procura um w pequeno que erre pouco:
    </p>
    <div class="formula">largura da margem = 2 ÷ ‖w‖<br>minimizar ½‖w‖² + C × Σ ξᵢ</div>
    <p>
      ξᵢ (lê-se "csi") é quanto o ponto i invade a margem. O laboratório mostra metade dessa largura: a distância da reta ao
      ponto mais próximo, 1 ÷ ‖w‖.
    </p>
    <p>O kernel RBF transforma a distância entre dois pontos numa semelhança, de 1 (iguais) a 0 (muito distantes):</p>
    <div class="formula">K(a, b) = exp(−γ × ‖a − b‖²)</div>

    <h2>De onde vem o 2 / ‖w‖</h2>
    <p>Chame w·x + b de f(x). A largura da margem sai em três passos:</p>
    <ol>
      <li>
        <strong>A distância.</strong> O vetor w é perpendicular à fronteira. Para chegar a um ponto x, saia do ponto da fronteira
        mais próximo dele, x<sub>p</sub>, e ande r na direção de w: x = x<sub>p</sub> + r·w/‖w‖. Como f(x<sub>p</sub>) = 0,
        sobra f(x) = r·‖w‖. Então r = f(x)/‖w‖.
      </li>
      <li>
        <strong>A escala é livre.</strong> Multiplicar w e b pelo mesmo número não muda a reta: 2x₁ + x₂ − 6 = 0 e
        (2/3)x₁ + (1/3)x₂ − 2 = 0 são a mesma fronteira. Podemos escolher a escala em que |f(x)| = 1 no ponto mais próximo de
        cada lado.
      </li>
      <li>
        <strong>A margem.</strong> Nessa escala, o ponto mais próximo está a 1/‖w‖, e a avenida, que tem dois lados, mede
        2/‖w‖. Maximizar isso é o mesmo que minimizar ½‖w‖².
      </li>
    </ol>
    <div class="formula">minimizar ½‖w‖²<br>com yᵢ·(w·xᵢ + b) ≥ 1 para todo i<br>(y = +1 ou −1)</div>
    <p>
      A condição diz que todo ponto está do lado certo e fora da avenida. O problema é convexo: tem um só mínimo, e o treino
      chega a ele de qualquer ponto de partida. Numa rede neural, o resultado depende da inicialização.
    </p>

    <h2>Margem suave: a SVM é hinge + regularização</h2>
    <p>
      Quando as classes se misturam, não há reta que cumpra todas as condições. Cada ponto ganha, então, uma folga ξᵢ: pode violar a sua condição, pagando C por unidade. O modelo nunca paga mais que o necessário, e a menor folga que resolve é a
      <strong>perda hinge</strong>:
    </p>
    <div class="formula">
      ξᵢ = máx(0, 1 − yᵢ·f(xᵢ))<br><br>minimizar ½‖w‖²<br>+ C × Σ máx(0, 1 − yᵢ·f(xᵢ))
    </div>
    <p>
      Leia de novo a segunda fórmula: é um modelo linear, com uma perda e uma penalidade L2. A regressão logística regularizada e
      a Ridge têm a mesma estrutura. Aqui C multiplica a perda, e não a penalidade. Por isso ele é o inverso da força da
      regularização, como na <a href="#/ml/regressao-logistica/teoria">regressão logística</a> do scikit-learn.
    </p>
    <p>Um exemplo com w = (2, 1) e b = −6. A penalidade é ½‖w‖² = ½ × (4 + 1) = ${curto(penalidade)}. As folgas:</p>
    <div class="tabela-rolavel">
      <table class="tabela compacta">
        <thead>
          <tr><th>Ponto</th><th>y</th><th>f(x)</th><th>y·f(x)</th><th>ξ</th><th>Situação</th></tr>
        </thead>
        <tbody>
          ${FOLGAS.map(
            ({ x, y, f, folga }) => html`
              <tr>
                <td>(${x.map(curto).join(x.every(Number.isInteger) ? ', ' : '; ')})</td>
                <td>${y > 0 ? '+1' : '−1'}</td>
                <td>${curto(f)}</td>
                <td>${curto(y * f)}</td>
                <td>${curto(folga)}</td>
                <td>${situacao(folga)}</td>
              </tr>
            `,
          )}
        </tbody>
      </table>
    </div>
    <p>
      As folgas somam ${curto(somaDasFolgas)}. Com C = 1, o custo total é 2,5 + 1 × 2,5 = ${custoTotal(1)}. Com C = 10, é
      2,5 + 10 × 2,5 = ${custoTotal(10)}. Nesse caso, vale a pena aceitar um ‖w‖ maior, isto é, uma margem mais estreita, para
      reduzir as violações.
    </p>
    ${figuraPerdas()}

    <h3>SVM linear × regressão logística</h3>
    <p>
      As duas perdas se parecem, e os modelos respondem quase o mesmo. Aqui a <code>LinearSVC</code>, que de fábrica usa a
      hinge ao quadrado, e a logística rodam com C = 1 nos mesmos dados. A tabela traz a média de 20 sorteios:
    </p>
    <div class="tabela-rolavel">
      <table class="tabela compacta">
        <thead>
          <tr><th>Base</th><th>LinearSVC</th><th>Logística</th><th>Mesma resposta</th></tr>
        </thead>
        <tbody>
          ${LINEARES.map(
            ({ base, treino, svm, logistica, iguais }) => html`
              <tr>
                <td>${base} (${formatar(treino, 0)} no treino)</td>
                <td>${porcento(svm, 1)}</td>
                <td>${porcento(logistica, 1)}</td>
                <td>${porcento(iguais, 1)}</td>
              </tr>
            `,
          )}
        </tbody>
      </table>
    </div>
    <p>
      A diferença na base de câncer vem do C: com o valor que a validação cruzada escolhe em cada sorteio, a SVM também
      acerta ${porcento(CANCER_COM_C_ESCOLHIDO, 1)}. Entre os dois modelos lineares, a regressão logística costuma levar
      vantagem, porque dá probabilidades diretamente. A SVM se destaca quando entra um kernel. A comparação das duas perdas está em
      <em>An Introduction to Statistical Learning</em>, seção 9.5.
    </p>

    <h2>O dual: por que só os vetores de suporte importam</h2>
    <p>
      O mesmo problema pode ser escrito de outro jeito. Em vez de um peso por feature, um peso por ponto do treino: αᵢ ≥ 0, o
      multiplicador de Lagrange da condição daquele ponto. No ótimo:
    </p>
    <div class="formula">w = Σ αᵢ·yᵢ·xᵢ<br>Σ αᵢ·yᵢ = 0</div>
    <p>Trocando w por essa soma, chega-se ao problema <strong>dual</strong>:</p>
    <div class="formula">
      maximizar Σ αᵢ<br>− ½ ΣΣ αᵢ·αⱼ·yᵢ·yⱼ·(xᵢ·xⱼ)<br>com 0 ≤ αᵢ ≤ C e Σ αᵢ·yᵢ = 0
    </div>
    <p>E a previsão fica assim:</p>
    <div class="formula">f(x) = Σ αᵢ·yᵢ·(xᵢ·x) + b</div>
    <p>
      Repare que os dados só aparecem em produtos internos, xᵢ·xⱼ. É essa porta que o kernel vai usar. E as condições do ótimo,
      chamadas KKT, dizem quanto pesa cada ponto:
    </p>
    <div class="tabela-rolavel">
      <table class="tabela compacta">
        <thead>
          <tr><th>Onde está o ponto</th><th>y·f(x)</th><th>α</th><th>Vetor de suporte?</th></tr>
        </thead>
        <tbody>
          <tr><td>lado certo, fora da margem</td><td>&gt; 1</td><td>0</td><td>não</td></tr>
          <tr><td>exatamente na borda</td><td>= 1</td><td>entre 0 e C</td><td>sim</td></tr>
          <tr><td>dentro da margem ou do lado errado</td><td>&lt; 1</td><td>= C</td><td>sim</td></tr>
        </tbody>
      </table>
    </div>
    <p>
      Veja com quatro pontos, resolvidos com <code>SVC(kernel='linear', C=1e6)</code>. Um C tão alto proíbe, na prática,
      qualquer violação:
    </p>
    ${figuraDual()}
    <p>Dá para conferir a solução à mão:</p>
    <ol>
      <li><strong>Equilíbrio:</strong> Σ αᵢ·yᵢ = −5/18 + 3/18 + 2/18 + 0 = 0.</li>
      <li>
        <strong>w:</strong> −(5/18)·(1, 1) + (3/18)·(3, 3) + (2/18)·(4, 1) = (12, 6)/18 = (2/3, 1/3).
      </li>
      <li>
        <strong>b:</strong> B está na borda, em f = 1. Então b = 1 − (2/3 · 3 + 1/3 · 3) = 1 − 3 = −2.
      </li>
      <li>
        <strong>Margem:</strong> ‖w‖ = √5/3 ≈ ${n3(Math.sqrt(5) / 3)}, e a avenida mede 2/‖w‖ ≈ ${formatar(6 / Math.sqrt(5))}.
      </li>
    </ol>
    <p>
      No scikit-learn, <code>dual_coef_</code> guarda os αᵢ·yᵢ, e <code>support_vectors_</code>, os pontos. No caso linear, o
      produto dos dois dá <code>coef_</code>.
    </p>

    <h2>O truque do kernel, com contas</h2>
    <p>
      Que corte separa os pontos azuis dos laranja? Nenhum, enquanto só existir x. Crie a feature x², e uma reta dá conta:
    </p>
    ${figuraKernel()}
    <p>
      Chame de φ(x) o ponto com as features novas. Com muitas features, criar todas as combinações não cabe na memória: 1.000
      features têm mais de 500 mil produtos de duas a duas. Mas o dual só precisa dos produtos internos φ(a)·φ(b). Se uma função
      K der esse número sem passar por φ, está resolvido. Veja com o kernel polinomial de grau 2, a = (1, 2) e b = (3, 1):
    </p>
    <div class="formula">
      φ(x) = (x₁², √2·x₁·x₂, x₂²)<br>φ(a) = (1; 2,83; 4)<br>φ(b) = (9; 4,24; 1)<br>φ(a)·φ(b) = 9 + 12 + 4 = 25<br><br>atalho:<br>K(a, b) = (a·b)² = (3 + 2)² = 25
    </div>
    <p>
      O mesmo 25, sem criar feature nenhuma. O kernel RBF vai além: corresponde a um espaço de infinitas dimensões, que ninguém
      poderia calcular. A previsão troca o produto interno por K:
    </p>
    <div class="formula">f(x) = Σ αᵢ·yᵢ·K(xᵢ, x) + b</div>
    <p>
      Leia como uma votação. Cada vetor de suporte vota na sua classe com peso αᵢ, e o voto vale mais quanto mais parecido ele
      for com o ponto novo. É como um k-NN em que o treino escolheu os vizinhos e os pesos. O γ decide quão depressa o voto some
      com a distância d:
    </p>
    <div class="tabela-rolavel">
      <table class="tabela compacta">
        <thead>
          <tr><th>d</th>${GAMAS.map((gama) => html`<th>γ = ${curto(gama)}</th>`)}</tr>
        </thead>
        <tbody>
          ${[0, 0.5, 1, 2, 3].map(
            (d) =>
              html`<tr><td>${curto(d)}</td>${GAMAS.map((gama) => html`<td>${semelhanca(d, gama)}</td>`)}</tr>`,
          )}
        </tbody>
      </table>
    </div>
    <p>
      Um exemplo pequeno: os vetores de suporte são x⁺ = (1, 0), da classe +1, e x⁻ = (−1, 0), da classe −1. Os dois têm α = 1,
      com γ = 1 e b = 0. Chega o ponto x = (0,5; 0):
    </p>
    <div class="formula">
      K(x⁺, x) = exp(−1 × 0,25) = ${n3(favor)}<br>K(x⁻, x) = exp(−1 × 2,25) = ${n3(contra)}<br>f(x) = ${n3(favor)} −
      ${n3(contra)} ≈ ${formatar(favor - contra)}: classe +1
    </div>
    <p class="destaque">
      E o ponto (50, 0), longe de tudo? Os dois K são praticamente 0, e sobra f(x) ≈ b. Fora da região do treino, o RBF não
      extrapola: dá a mesma resposta para qualquer coisa estranha, sem nenhum alarme. Em produção, vigie se os dados que chegam
      ainda se parecem com os do treino.
    </p>

    <h2>C e γ juntos</h2>
    <p>
      C e γ controlam, os dois, a complexidade do modelo. Um C alto pode compensar um γ baixo, e o contrário também. Por isso
      eles se ajustam juntos, numa <a href="#/ml/ajuste-hiperparametros/teoria">grade com validação cruzada</a>. A figura muda
      só o γ, com C = 1 e 420 pontos de treino:
    </p>
    ${figuraGamas()}
    <p>
      Comece com valores espaçados por potências de 10, como C em 0,1, 1, 10 e 100 e γ em 0,01, 0,1 e 1. Se o melhor cair na
      beirada da grade, estenda-a para aquele lado. O padrão <code>gamma='scale'</code> vale 1 ÷ (número de features × variância
      de X) e é um bom ponto de partida.
    </p>

    <h2>Quando usar</h2>
    <ul>
      <li>Há de centenas a alguns milhares de exemplos, e a fronteira não é uma reta.</li>
      <li>Há muitas features para poucos exemplos, como em textos e genes. Aí o kernel linear costuma bastar.</li>
      <li>Basta a classe, ou um escore para ordenar os casos. Probabilidades pedem um passo a mais.</li>
    </ul>
    <p>
      No projeto guiado, com 64 pixels por imagem, o kernel linear acerta ${porcento(acerto.linear, 1)} dos dígitos, e o RBF,
      ${porcento(acerto.rbf, 1)}. A curva ajuda, mas a reta já ia longe: com muitas features, compare sempre com o linear.
    </p>
    <p>
      Evite o kernel com centenas de milhares de linhas: o tempo de treino cresce entre o quadrado e o cubo delas. Use
      <code>LinearSVC</code>, ou <code>Nystroem</code>, que aproxima o kernel. Em tabelas grandes com colunas de tipos variados,
      experimente antes um conjunto de árvores.
    </p>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Funciona bem com muitas features e poucos exemplos.</li>
          <li>Com kernels, aprende fronteiras curvas.</li>
          <li>O treino tem um só ótimo: não depende de sorte.</li>
          <li>Só os vetores de suporte ficam guardados.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>O treino com kernel é lento em bases grandes.</li>
          <li>Exige features na mesma escala.</li>
          <li>Não dá probabilidades sem calibração.</li>
          <li>Com kernel, é difícil explicar uma previsão.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Um filtro de e-mails conta os links (x₁) e os pontos de exclamação (x₂) de cada mensagem. Ele foi treinado com os quatro
      pontos da figura do dual: A (1, 1) é uma mensagem normal; B (3, 3), C (4, 1) e D (5, 5) são spam. A fronteira é
      2x₁ + x₂ − 6 = 0, ou seja, w = (2, 1) e b = −6. Chega uma mensagem com 3 links e 2 exclamações.
    </p>
    <ol>
      <li><strong>O escore:</strong> f = 2 · 3 + 1 · 2 − 6 = 2.</li>
      <li><strong>A classe:</strong> 2 é positivo, então é spam.</li>
      <li><strong>A distância até a fronteira:</strong> ‖w‖ = √(2² + 1²) = √5 ≈ 2,24, e 2 ÷ 2,24 ≈ 0,89.</li>
      <li>
        <strong>Está dentro da margem?</strong> Aqui w e b não estão na escala em que a borda da margem é |f| = 1, como no exemplo das
        folgas: compare distâncias. Os pontos mais próximos do treino, A, B e C, têm |f| = 3 e estão a
        3 ÷ 2,24 ≈ 1,34. A mensagem está a 0,89: dentro da avenida, onde o treino não tinha ninguém. O filtro diz spam, mas por
        pouco.
      </li>
    </ol>
    <p>
      Na escala do scikit-learn, com w = (2/3, 1/3) e b = −2, o escore seria 2 ÷ 3 ≈ 0,67. A classe e a distância são as mesmas,
      e a borda da margem fica em 1.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      A SVM mede distâncias. Uma coluna em reais engoliria outra em anos, então padronize sempre, dentro do pipeline:
    </p>
    ${codigo(py`
      from sklearn.model_selection import GridSearchCV
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler
      from sklearn.svm import SVC

      modelo = make_pipeline(StandardScaler(), SVC())   # kernel='rbf', C=1, gamma='scale'
      grade = {'svc__C': [0.1, 1, 10, 100], 'svc__gamma': ['scale', 0.01, 0.1, 1]}
      busca = GridSearchCV(modelo, grade, cv=5).fit(X_treino, y_treino)

      print(busca.best_params_)
      print(busca.score(X_teste, y_teste))
      escores = busca.decision_function(X_teste)        # f(x): o sinal é a classe
    `)}

    <h3>Quando um erro custa mais que o outro</h3>
    <p>
      Uma fábrica inspeciona máquinas. Uma falha não vista custa R$ 100 mil, e uma inspeção à toa, R$ 5 mil. De 900 máquinas no
      teste, umas 49 vão falhar. Três regras, com o mesmo tipo de SVM, na média de 20 sorteios:
    </p>
    <div class="tabela-rolavel">
      <table class="tabela compacta">
        <thead>
          <tr><th>Regra</th><th>Custo por máquina</th><th>Falhas não vistas</th><th>Inspeções à toa</th></tr>
        </thead>
        <tbody>
          ${MAQUINAS.map(
            (m) => html`
              <tr><td>${m.regra}</td><td>R$ ${formatar(m.custo)} mil</td><td>${formatar(m.perdidas, 1)}</td><td>${formatar(m.aToa, 1)}</td></tr>
            `,
          )}
        </tbody>
      </table>
    </div>
    <p>
      A regra padrão deixa passar duas falhas em três, porque elas são raras e se misturam às máquinas boas. As outras duas regras
      cortam o custo pela metade, e empatam: o limiar ganhou em 11 dos 20 sorteios. No projeto guiado, perde: o custo por imagem
      cai de ${n3(custo.padrao)} para ${n3(custo.limiar)} com o limiar e para ${n3(custo.balanceado)} com as classes balanceadas.
      Teste as duas e deixe a validação decidir. Na regressão logística,
      <a href="#/ml/dados-desbalanceados/teoria">pesar as classes equivale a mudar o limiar</a>; na SVM e numa floresta de árvores
      profundas, não. O limiar sai de escores de <code>cross_val_predict</code>, nunca dos que o modelo dá aos dados que já viu.
    </p>

    <h3>Quando é preciso uma probabilidade</h3>
    <p>
      O escore não é uma probabilidade. Para obter uma, calibre o modelo com <code>CalibratedClassifierCV</code>. O
      <code>SVC(probability=True)</code> faz algo parecido por dentro, com o ajuste de Platt, mas o <code>predict</code> continua
      olhando o sinal de f(x). Perto da fronteira, os dois podem discordar.
    </p>

    <h2>Para ir além</h2>
    <p>Os livros estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Mais de duas classes:</strong> o <code>SVC</code> treina um modelo para cada par de classes e faz uma votação. Com
        os dez dígitos do projeto, são 45 modelos e ${vetoresDeSuporte} vetores de suporte.
        <em>Pattern Recognition and Machine Learning</em>, seção 7.1.3.
      </li>
      <li>
        <strong>Prever números:</strong> o <code>SVR</code> ignora os erros menores que ε e cobra só o que passa disso.
        <em>The Elements of Statistical Learning</em>, seção 12.3.6.
      </li>
      <li>
        <strong>Inventar kernels:</strong> há kernels para textos, sequências e grafos. O que uma função precisa cumprir para ser
        um está em <em>Pattern Recognition and Machine Learning</em>, seção 6.2.
      </li>
    </ul>
  `;
}
