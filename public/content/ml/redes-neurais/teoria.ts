/*
 * Builds the theory article as one HTML string. The small worked examples, a softmax and one
 * training step, are calculated when the module loads, so the printed results come from real
 * arithmetic. Scores of larger networks are not calculated: they come from the project's `medidas`
 * or from constants measured in Python. `teoria` then places these values in the text, together
 * with the XOR rows and the three figures. Much of the surrounding prose repeats the inputs by
 * hand, so a change to a constant usually needs a change to the text.
 */
import { comSinal, formatar, n3, numero, porcento } from '../../../src/formato';
import { produtoInterno, soma } from '../../../src/labs/math/comum';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/redes-neurais';
import { figuraRegioes, figuraSeno, figuraXor, XOR } from './figuras';

/**
 * Gives 0.5 at z = 0. For a very negative z the exponential overflows to Infinity and the result
 * is exactly 0, which would make the loss in `neuronio` infinite. The example stays far from that,
 * with z between −0.5 and 1.4.
 */
const sigmoide = (z: number) => 1 / (1 + Math.exp(-z));

// ---------------------------------------------------------------- a softmax de três escores

const EXPONENCIAIS = [2, 1, 0].map(Math.exp);
/**
 * Dividing by the sum makes the three values add up to 1 and keeps the order of the scores, so
 * `P[0]` belongs to the score 2. The sum is 7.389 + 2.718 + 1 = 11.107, which gives about 0.665,
 * 0.245 and 0.090. The article takes `P[0]` as the right class and shows the loss −ln(0.665),
 * about 0.408.
 */
const P = EXPONENCIAIS.map((e) => e / soma(EXPONENCIAIS));

// ---------------------------------------------------------------- um passo de treino, com y = 1 e η = 0,5

const X = [1, 2];
/**
 * The article also writes this rate, the input (1, 2) and the starting weights as literal text,
 * and the update step uses a literal 2 for the second input. Changing a constant here without the
 * prose would leave the printed sums inconsistent.
 */
const ETA = 0.5;

/**
 * Runs the forward pass for the single example in `X` and returns the weights along with the
 * results, so that the update can start from the object it gets back. It needs one weight for each
 * input. It is called twice, before and after the step, which lets the article compare the two
 * losses.
 */
function neuronio(w: readonly number[], b: number) {
  // With the starting weights this is 0.5·1 − 0.5·2 + 0 = −0.5.
  const z = produtoInterno(w, X) + b;
  // The estimated probability of class 1. For z = −0.5 it is 1/(1 + e^0.5), about 0.378.
  const p = sigmoide(z);
  // This is the log loss for y = 1 alone, where the term with 1 − p vanishes. For an example of
  // class 0 it would have to be −ln(1 − p). Here −ln(0.378) is about 0.974.
  return { w, b, z, p, perda: -Math.log(p) };
}
/**
 * The starting point of the step. These weights give the wrong answer on purpose of the example's
 * numbers: p is below 0.5 although y is 1, so there is a visible error to correct.
 */
const antes = neuronio([0.5, -0.5], 0);
/**
 * The 1 is the right answer y. With sigmoid and log loss, p − y is the derivative of the loss with
 * respect to z, so it serves both the weights and the bias. It is about −0.622, and the negative
 * sign means the estimate is too low.
 */
const erro = antes.p - 1;
/**
 * Both weights and the bias use the same `erro`, computed before anything changes, as one gradient
 * step requires. The error is negative and the inputs are positive, so everything rises: w goes to
 * about (0.811; 0.122) and b to 0.311. The new pass gives z of about 1.367, p of 0.797 and a loss
 * of 0.227, down from 0.974. The `!` on `X[i]` holds because `w` and `X` both have two items.
 */
const depois = neuronio(
  antes.w.map((w, i) => w - ETA * erro * X[i]!),
  antes.b - ETA * erro,
);

// ---------------------------------------------------------------- comparações medidas em Python

/** A menor e a maior acurácia no teste de treinar(8, 0.5, 3000, s), do projeto guiado, com s de 0 a 9. */
const SEMENTES = { menor: 0.911, maior: 0.931 };

/**
 * MLPClassifier((64,), max_iter=1000, random_state=0) com os dados e a separação do exercício rn-07. A confiança é a
 * média de max(p, 1 − p) no teste.
 */
const ALFAS = [
  { alfa: '0,00001', treino: 1, teste: 0.825, confianca: 0.926, perda: 0.711 },
  { alfa: '3', treino: 0.905, teste: 0.8675, confianca: 0.819, perda: 0.379 },
];

/**
 * Takes no input and changes no shared state, but it does the whole job on each call, including
 * the three figures. The figures are placed right after the passage that prepares the reader for
 * them.
 */
export function teoria(): string {
  // `porNeuronios` is indexed by the number of hidden neurons, not by position: the text reads 1,
  // 2 and 3, and the regions figure reads 1, 3 and 8. In `custo`, `meio` is printed as the mean
  // cost at the threshold 0.5 and `estrela` as the one at 1/31. `parametros` closes a sum whose
  // terms are typed in the prose, 16 + 8 + 8 + 1 = 33, so it has to stay at 33 unless that
  // sentence changes.
  const { custo, logistica, parametros, porNeuronios, rede } = medidas;

  // In the XOR table the true label and the predicted class come from different calculations, and
  // they agree on the four rows because `saida` is above 0 exactly when the inputs differ. In the
  // check after the training step, the second term is 2·w₂, the weight times its input, so the
  // line reads 0.811 + 0.245 + 0.311 = 1.367. The `alpha` table shows why accuracy is not enough:
  // with the small value, confidence exceeds test accuracy by 92.6 − 82.5 = 10.1 points, and the
  // log loss is 0.711 against 0.379.
  return html`
    <h2>O que é</h2>
    <p>
      Uma rede neural é feita de <strong>neurônios</strong> em camadas. Cada neurônio soma as entradas, cada uma com seu peso,
      acrescenta um viés (o intercepto da regressão, e não o erro de um modelo simples demais) e passa o resultado por uma
      função, a <strong>ativação</strong>. A saída de uma camada é a entrada da
      próxima.
    </p>
    <ul>
      <li><strong>Camada de entrada:</strong> as features.</li>
      <li><strong>Camadas ocultas:</strong> representações intermediárias, que a rede aprende sozinha.</li>
      <li>
        <strong>Camada de saída:</strong> 1 neurônio com sigmoide para duas classes, k neurônios com softmax para k classes, ou 1
        neurônio linear para prever um número.
      </li>
    </ul>
    <p>
      Essa rede se chama MLP, de <em>multilayer perceptron</em>. No scikit-learn, é <code>MLPClassifier</code> para classes e
      <code>MLPRegressor</code> para números. Convoluções, redes recorrentes e transformers ficam para a área de deep learning,
      que começa em <a href="#/deep-learning/do-mlp-ao-deep">Do perceptron ao MLP profundo</a>. Lá também estão os detalhes do
      <a href="#/deep-learning/backpropagation">backpropagation</a>, dos
      <a href="#/deep-learning/treinamento">otimizadores</a> e da <a href="#/deep-learning/regularizacao">regularização</a>.
    </p>

    <h2>Intuição</h2>
    <p>
      Você talvez já conheça um neurônio: com sigmoide, ele é uma regressão logística, e sua fronteira é reta. O perceptron, o
      neurônio mais antigo, usa um degrau no lugar da sigmoide e também só traça uma reta. Por isso ele não resolve o XOR, em que
      a resposta é 1 quando exatamente uma das duas entradas é 1. Nenhuma reta separa os dois casos.
    </p>
    <p>
      Uma camada oculta com ativação não linear entorta a fronteira. A ativação é indispensável: uma função linear de outra função
      linear ainda é linear. Dez camadas lineares empilhadas valem por uma.
    </p>
    <p>Os pesos começam sorteados. O treino repete quatro passos:</p>
    <ol>
      <li><strong>Forward:</strong> os dados atravessam a rede e saem como previsões.</li>
      <li><strong>Perda:</strong> um número diz quanto a rede errou: log loss na classificação, MSE na regressão.</li>
      <li>
        <strong>Backpropagation:</strong> a regra da cadeia diz, da saída para a entrada, quanto cada peso contribuiu para o erro.
      </li>
      <li><strong>Atualização:</strong> o gradiente descendente muda cada peso um pouco, na direção que reduz a perda.</li>
    </ol>
    <p>
      Uma passagem por todos os dados é uma <strong>época</strong>. O tamanho do passo é a <strong>taxa de aprendizado</strong>.
      Grande demais, a perda oscila ou explode. Pequena demais, o treino quase não anda.
    </p>

    <h2>Fórmula</h2>
    <p>Um neurônio faz duas contas:</p>
    <div class="formula">z = w·x + b<br />a = f(z)</div>
    <p>As ativações mais comuns:</p>
    <div class="formula">
      σ(z) = 1 / (1 + e<sup>−z</sup>)<br />ReLU(z) = max(0, z)<br />tanh(z) = (e<sup>z</sup> − e<sup>−z</sup>) / (e<sup>z</sup> +
      e<sup>−z</sup>)<br />softmax(z<sub>i</sub>) = e<sup>z<sub>i</sub></sup> / Σ<sub>j</sub> e<sup>z<sub>j</sub></sup>
    </div>
    <p>A sigmoide fica entre 0 e 1, e a tanh, entre −1 e 1. Em cada passo do treino, com taxa de aprendizado η:</p>
    <div class="formula">w ← w − η·∂Perda/∂w</div>
    <p>Com um exemplo por linha em X, uma camada oculta inteira cabe numa conta de matrizes:</p>
    <div class="formula">H = ReLU(X·W₁ + b₁)<br />ŷ = saída(H·W₂ + b₂)</div>
    <p>
      Quantos números o treino ajusta? Com 2 entradas, 8 neurônios ocultos e 1 saída, W₁ é 2 × 8, b₁ tem 8 valores, W₂ é 8 × 1 e
      b₂ é um número só: 16 + 8 + 8 + 1 = ${parametros} parâmetros. É a rede que você escreve no projeto guiado.
    </p>

    <h2>Uma rede é um extrator de features + um modelo linear</h2>
    <p>
      Olhe só para a última camada. Com sigmoide, ela é uma regressão logística que recebe H no lugar de x. As camadas ocultas
      aprendem as features; a última é um modelo linear sobre elas.
    </p>
    <p>O XOR mostra isso com dois neurônios ocultos e pesos escolhidos à mão. A classe é 1 quando a saída é positiva:</p>
    <div class="formula">h₁ = ReLU(x₁ + x₂)<br />h₂ = ReLU(x₁ + x₂ − 1)<br />saída = h₁ − 2·h₂ − 0,5</div>
    <div class="tabela-rolavel">
      ${tabela(
        ['x₁', 'x₂', 'XOR', 'h₁', 'h₂', 'Saída', 'Classe prevista'],
        XOR.map(({ x1, x2, xor, h1, h2, saida }) => [
          ...[x1, x2, xor, h1, h2].map(String),
          comSinal(saida, 1),
          saida > 0 ? '1' : '0',
        ]),
      )}
    </div>
    ${figuraXor()}
    <p>
      O vetor que chega à última camada é uma representação do exemplo, e serve para outras tarefas. É a ideia da transferência de
      aprendizado e dos embeddings. Um sistema de busca compara esses vetores para achar textos parecidos. E com eles você pode
      treinar um modelo leve, como uma regressão logística ou uma SVM, com poucos exemplos.
    </p>

    <h2>Saída e perda andam juntas</h2>
    <p>A tarefa decide a ativação da saída, e as duas decidem a perda:</p>
    <div class="tabela-rolavel">
      ${tabela(
        ['Tarefa', 'Saída', 'Perda', 'Sem camada oculta, é…'],
        [
          ['Regressão', '1 neurônio linear', 'MSE', 'regressão linear'],
          ['Duas classes', '1 sigmoide', 'log loss', 'regressão logística'],
          ['Várias classes', 'k neurônios com softmax', 'log loss (entropia cruzada)', 'regressão softmax'],
          [
            'Vários rótulos por exemplo',
            'k sigmoides independentes',
            'log loss em cada uma',
            'k regressões logísticas',
          ],
        ],
      )}
    </div>
    <p>
      Tire as camadas ocultas, e sobra um modelo conhecido, com a mesma perda, que vem da máxima verossimilhança.
      <code>MLPClassifier</code> e <code>MLPRegressor</code> escolhem o par certo sozinhos.
    </p>
    <p>
      Veja a softmax com três classes e escores z = (2, 1, 0). As exponenciais são e² = ${formatar(Math.exp(2))}, e¹ = ${formatar(Math.exp(1))} e e⁰ = 1, e a soma é
      ${formatar(soma(EXPONENCIAIS))}. Divida cada uma pela soma:
    </p>
    <div class="formula">p = (${P.map(n3).join('; ')})</div>
    <p>Se a primeira classe é a certa, a perda é −ln(${n3(P[0]!)}) = ${n3(-Math.log(P[0]!))}.</p>

    <h2>Um passo de treino, do início ao fim</h2>
    <p>
      Um neurônio com sigmoide recebe x = (1, 2), e a resposta certa é y = 1. Os pesos são w = (0,5; −0,5), o viés é b = 0 e a taxa
      é η = 0,5. Com sigmoide e log loss, a regra da cadeia se reduz a:
    </p>
    <div class="formula">∂L/∂w = (p − y)·x<br />∂L/∂b = p − y</div>
    <ol>
      <li>
        <strong>Forward:</strong> z = 0,5·1 − 0,5·2 + 0 = ${numero(antes.z, 1)}, e p = σ(${numero(antes.z, 1)}) =
        ${n3(antes.p)}.
      </li>
      <li><strong>Perda:</strong> L = −ln(${n3(antes.p)}) = ${n3(antes.perda)}.</li>
      <li>
        <strong>Gradiente:</strong> p − y = ${n3(erro)}. Então ∂L/∂w = (${X.map((x) => n3(erro * x)).join('; ')}) e ∂L/∂b =
        ${n3(erro)}.
      </li>
      <li>
        <strong>Atualização:</strong> w = (0,5 + ${n3(-ETA * erro)}; −0,5 + ${n3(-ETA * erro * 2)}) =
        (${depois.w.map(n3).join('; ')}) e b = ${n3(depois.b)}.
      </li>
      <li>
        <strong>Conferência:</strong> z = ${n3(depois.w[0]!)} + ${n3(2 * depois.w[1]!)} + ${n3(depois.b)} = ${n3(depois.z)}, p =
        ${n3(depois.p)} e L = ${n3(depois.perda)}. A perda caiu.
      </li>
    </ol>
    <p>
      Numa rede com mais camadas, o <a href="#/deep-learning/backpropagation">backpropagation</a> repete essa regra da cadeia,
      camada por camada. No projeto guiado, você escreve a conta inteira em numpy.
    </p>

    <h2>O que uma rede consegue representar</h2>
    <p>
      Cada ReLU é uma dobra: uma função reta que muda de inclinação num ponto. Com uma entrada só, h neurônios dão no máximo h + 1
      pedaços retos. Com pedaços suficientes, dá para seguir qualquer curva contínua.
    </p>
    ${figuraSeno()}
    <p>
      Isso tem nome: <strong>teorema da aproximação universal</strong> (Cybenko, 1989; Hornik, 1991). Uma camada oculta com
      neurônios suficientes aproxima qualquer função contínua numa região limitada, tanto quanto você quiser. É fácil ler nele mais
      do que ele diz:
    </p>
    <ul>
      <li>Ele diz que os pesos existem, e não que o treino os encontra.</li>
      <li>Ele não diz quantos neurônios nem quantos dados são necessários.</li>
      <li>
        Ele só vale dentro de uma região limitada, a dos dados. Fora dela, uma rede com ReLU segue em linha reta, e uma árvore fica
        constante.
      </li>
    </ul>
    <p>
      Com duas entradas, a dobra de cada neurônio é uma reta no plano. Com 1 neurônio, a fronteira é uma reta. Com 2, a região de
      uma classe ainda se abre para o infinito. Com 3, ela pode se fechar num polígono de até 6 lados. Daí o salto no projeto
      guiado: a acurácia no teste é ${n3(porNeuronios[1])} com 1 neurônio, ${n3(porNeuronios[2])} com 2 e ${n3(porNeuronios[3])} com
      3. O resultado com 2 depende do sorteio dos pesos: quase todos os outros inícios dão cerca de 0,81.
    </p>
    ${figuraRegioes()}

    <h2>Na prática</h2>
    <h3>Padronize as entradas</h3>
    <p>
      Uma temperatura perto de 70 e uma vibração perto de 4 atrapalham o treino: estão longe de zero e em escalas diferentes.
      Ponha um <code>StandardScaler</code> antes da rede:
    </p>
    ${codigo(py`
      from sklearn.neural_network import MLPClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      rede = MLPClassifier(hidden_layer_sizes=(8,), max_iter=1000, random_state=0)
      modelo = make_pipeline(StandardScaler(), rede)
    `)}

    <h3>Treine com mais de uma semente</h3>
    <p>
      A perda de uma rede não é convexa: ela tem vários vales, e o sorteio inicial decide em qual o treino para. A rede de 8
      neurônios do projeto, treinada com dez sementes, acerta de ${porcento(SEMENTES.menor, 1)} a
      ${porcento(SEMENTES.maior, 1)} no mesmo teste. São 2 pontos de diferença sem mudar nada além do sorteio. Antes de dizer que
      uma rede é melhor que outra, treine as duas com várias sementes. Tirar a média das probabilidades dessas redes costuma dar um
      modelo mais estável.
    </p>

    <h3>Desconfie da confiança</h3>
    <p>
      Uma rede pode decorar o treino e ficar segura demais. O parâmetro <code>alpha</code> pune pesos grandes, como no
      <a href="#/ml/regressao-linear/teoria">Ridge</a>. Veja o que ele faz
      numa rede de 64 neurônios, com rótulos ruidosos:
    </p>
    <div class="tabela-rolavel">
      ${tabela(
        ['alpha', 'Acerto no treino', 'Acerto no teste', 'Confiança média', 'Log loss no teste'],
        ALFAS.map(({ alfa, treino, teste, confianca, perda }) => [
          alfa,
          porcento(treino, 1),
          porcento(teste, 1),
          porcento(confianca, 1),
          n3(perda),
        ]),
      )}
    </div>
    <p>
      Com o <code>alpha</code> pequeno, a rede diz ter quase 93% de certeza e acerta bem menos. O acerto sozinho esconde isso;
      o log loss e o <a href="#/ml/avaliacao-classificacao/teoria">Brier</a>
      mostram. Outra saída é <code>early_stopping=True</code>, que para o treino quando a validação deixa de melhorar.
    </p>

    <h3>Quando usar</h3>
    <p>
      Nas máquinas do projeto, a regressão logística acerta ${porcento(logistica, 1)}, o mesmo que responder sempre “sem falha”. A
      rede acerta ${porcento(rede, 1)}. Com os quadrados das colunas, a logística também chega lá. A rede os dispensa.
    </p>
    <p>
      Com boas probabilidades, decidir pelo custo também rende: baixar o limiar de 0,5 para 1/31 leva o custo médio por
      máquina de ${n3(custo.meio)} para ${n3(custo.estrela)}.
    </p>
    <p>
      Em tabelas pequenas ou médias, compare sempre com uma <a href="#/ml/random-forest/teoria">floresta</a> ou um
      <a href="#/ml/ensembles/teoria">boosting</a>: eles costumam empatar com a rede ou ganhar dela,
      com menos ajustes. As redes se destacam em imagens, áudio e texto, em que as boas features são difíceis de escrever à mão.
    </p>

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Ver uma rede aprender:</strong> no Playground, escolha os dados em círculo e aumente os neurônios de 1 até 3. A região
        se fecha diante de você.
      </li>
      <li>
        <strong>Ler dígitos com uma rede escrita do zero:</strong> capítulo 1 de <em>Neural Networks and Deep Learning</em>.
      </li>
      <li>
        <strong>Por que usar mais camadas, se uma basta em teoria:</strong> seção 6.4 de <em>Deep Learning</em>.
      </li>
    </ul>
  `;
}
