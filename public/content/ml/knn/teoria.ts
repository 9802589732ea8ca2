/*
 * Builds the k-NN theory page as one html template that mixes fixed prose with parts computed on
 * each call. The figures come from functions in figuras, which also supplies the customers, the
 * new point and the error terms used in the tables, so tables and drawings can share the same
 * data. The dimensionality table instead uses measurements stored in MALDICAO, which are not
 * recalculated here. Much of the prose quotes results as literal text, such as 13,8% at k = 1 or
 * the neighbours A, B and C, so changing the data behind a figure does not update the sentences
 * around it.
 */
import { formatar, n3 } from '../../../src/formato';
import { distancia } from '../../../src/labs/math/comum';
import { codigo, html, py } from '../../texto';
import {
  CLIENTES,
  errosNoPico,
  figuraBolas,
  figuraErro,
  figuraExemplo,
  figuraFronteiras,
  figuraKdTree,
  figuraViesVariancia,
  NOVO,
} from './figuras';

/**
 * Distâncias de 100 consultas a 500 pontos uniformes em [0, 1]^d, com default_rng(42): as medianas da menor, da maior
 * e da razão (maior − menor) ÷ menor de cada consulta.
 */
const MALDICAO = [
  { d: 1, menor: 0.001, maior: 0.753, razao: '986' },
  { d: 2, menor: 0.022, maior: 1.045, razao: '44,4' },
  { d: 10, menor: 0.534, maior: 1.87, razao: '2,47' },
  { d: 100, menor: 3.377, maior: 4.721, razao: '0,40' },
  { d: 1000, menor: 12.209, maior: 13.587, razao: '0,11' },
];

/**
 * MALDICAO feeds both the distance table and the cube sides, where d = 10 gives 0.1 ** (1/10),
 * about 0,794. Its razao is stored because a median of ratios cannot be derived from the two
 * medians: for d = 2 they would give about 46,5, not 44,4. The bias table bolds k = 16, matching
 * the sentence that places the turning point there. In the solved example, a whole distance is
 * shown alone; otherwise its square is shown under a root with no decimals, which also hides
 * floating-point residue but is exact only when coordinates are whole numbers.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    O k-NN (<em>k-nearest neighbors</em>, k vizinhos mais próximos) prevê um caso novo olhando os k exemplos de treino
    mais parecidos com ele.
  </p>
  <ul>
    <li>
      <strong>Classificação</strong> (<code>KNeighborsClassifier</code>): vence a classe da maioria dos vizinhos.
    </li>
    <li>
      <strong>Regressão</strong> (<code>KNeighborsRegressor</code>): a previsão é a média do alvo dos vizinhos.
    </li>
  </ul>
  <p>
    Não há pesos nem equação para aprender. O <code>fit</code> só guarda os dados, e todo o trabalho fica para a hora de
    prever. Por isso se diz que o k-NN é um modelo preguiçoso (<em>lazy</em>), baseado em instâncias.
  </p>

  <h2>Intuição</h2>
  <p>
    Quer saber quanto vale um apartamento? Veja por quanto foram vendidos os mais parecidos: mesma região, mesmo tamanho.
    O k-NN faz isso com qualquer tabela. Ele pede duas escolhas:
  </p>
  <ul>
    <li>
      <strong>Quantos vizinhos, o k.</strong> Com k = 1, o modelo segue cada ruído dos dados: é overfitting. Um k grande
      alisa as previsões. Grande demais, ele responde sempre a classe da maioria.
    </li>
    <li>
      <strong>O que é "perto", a distância.</strong> A euclidiana é a mais comum; a de Manhattan é outra opção. Também dá
      para fazer os mais próximos pesarem mais, com <code>weights='distance'</code>.
    </li>
  </ul>
  <p class="destaque">
    ⚠️ Como tudo depende da distância, a escala das features decide o resultado. A renda, em milhares, esmaga a idade, em
    dezenas. Padronize com <code>StandardScaler</code> antes do k-NN.
  </p>

  <h3>Como k muda a fronteira</h3>
  <p>
    Estes 60 pontos formam duas luas que se misturam. Para pintar o fundo, perguntamos ao modelo a classe de cada lugar
    do plano. A borda entre as duas cores é a <strong>fronteira de decisão</strong>.
  </p>
  ${figuraFronteiras()}
  <ul>
    <li>
      <strong>k = 1:</strong> cada ponto é o seu próprio vizinho, e o acerto no treino é de 100%. A fronteira
      se estica toda para alcançar até os pontos fora do lugar.
    </li>
    <li>
      <strong>k = 5:</strong> um ponto fora do lugar perde a votação para os outros quatro. Os recortes diminuem, e a curva
      das luas fica.
    </li>
    <li>
      <strong>k = 25:</strong> quase metade dos pontos vota em toda decisão. A fronteira vira quase uma reta: o viés é
      alto.
    </li>
  </ul>
  <p>
    Agora leia os números. O acerto no treino só cai: 1,00, 0,93, 0,85. Em pontos novos, ele sobe e depois desce: 0,86,
    0,90, 0,84. O treino escolheria k = 1, e estaria errado. Por isso k se escolhe com dados de fora do treino.
  </p>
  <p>
    No laboratório desta lição, marque "Mostrar regiões de decisão" e mova o k para ver a fronteira se alisar. O mesmo
    contraste está em <em>An Introduction to Statistical Learning</em>, seção 2.2.3.
  </p>

  <h3>A curva do erro: treino × validação</h3>
  <p>
    Com mais pontos, 300, dá para testar todos os k ímpares de 1 a 101. Separamos 210 para o treino. O erro de validação
    vem de uma <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a> de 5 folds, feita só dentro deles.
  </p>
  ${figuraErro()}
  <ul>
    <li>
      <strong>k = 1:</strong> 0% de erro no treino e 13,8% na validação. Essa distância entre as curvas é o sinal do
      overfitting.
    </li>
    <li>
      <strong>k = 13:</strong> o menor erro de validação, 9,5%. Nos 90 pontos de teste, que não participaram da escolha, o
      modelo errou 10, ou 11,1%.
    </li>
    <li>
      <strong>De k = 7 a k = 31,</strong> o erro fica entre 9,5% e 11,9%. O mínimo em 13 está dentro do ruído: outra
      amostra poria outro k na frente.
    </li>
    <li>
      <strong>k = 101:</strong> 22,9%. Com k = 210, o treino inteiro, o modelo responderia sempre a classe da maioria.
    </li>
  </ul>
  <p>
    Não se anime com o erro de treino de um k pequeno. Ele é otimista, porque cada ponto está entre os próprios vizinhos
    e vota em si mesmo.
  </p>

  <h3>Por que existe um k ótimo: viés e variância</h3>
  <p>
    A regressão mostra isso com uma conta. Suponha y = f(x) + ruído, e que o ruído tenha variância σ². O k-NN prevê em x₀
    a média dos k vizinhos, x₍₁₎ a x₍ₖ₎. O erro quadrático esperado tem três partes:
  </p>
  <div class="formula">
    Err(x₀) = σ²<br>+ [f(x₀) − (1/k)·Σ f(x₍ₗ₎)]²<br>+ σ²/k<br><br>erro = ruído + viés² + variância
  </div>
  <ul>
    <li><strong>Ruído:</strong> está nos dados. Nenhum k o diminui.</li>
    <li>
      <strong>Viés²:</strong> quanto a média dos vizinhos se afasta de f(x₀). Cresce com k, porque entram vizinhos cada
      vez mais distantes.
    </li>
    <li>
      <strong>Variância:</strong> a média de k valores independentes varia σ²/k. Com k = 10, sobra um décimo do ruído.
    </li>
  </ul>
  <p>
    Um exemplo: f(x) = sen(2πx), com 100 pontos igualmente espaçados entre 0 e 1 e σ = 0,3 (σ² = 0,09). Prevemos em
    x₀ = 0,25, o pico da curva, onde todo vizinho está mais baixo.
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>k</th>
        <th>viés²</th>
        <th>variância σ²/k</th>
        <th>erro total</th>
      </tr>
    </thead>
    <tbody>
      ${[1, 5, 16, 25, 40].map((k) => {
        const { vies2, variancia, total } = errosNoPico(k);
        const celulas = [String(k), formatar(vies2, 4), formatar(variancia, 4), n3(total)];
        return html`<tr>${celulas.map((c) => html`<td>${k === 16 ? html`<strong>${c}</strong>` : c}</td>`)}</tr>`;
      })}
    </tbody>
  </table>
  ${figuraViesVariancia()}
  <p>
    Até k ≈ 16, a variância cai mais depressa do que o viés sobe. Depois, a conta se inverte. A decomposição está em
    <em>The Elements of Statistical Learning</em>, seção 7.3.
  </p>

  <h3>A escala, com números</h3>
  <p>
    Um cliente novo tem renda de R$ 5.000 e 30 anos. Há três conhecidos: A (R$ 5.100, 55 anos), B (R$ 5.400, 31 anos) e C
    (R$ 6.200, 29 anos). Quem é o mais parecido? Você diria B. A distância nos valores originais diz outra coisa:
  </p>
  <div class="formula">
    A: √(100²+25²) = √10.625 = 103,08<br>B: √(400²+1²) = √160.001 = 400,00<br>C: √(1.200²+1²) = 1.200,00
  </div>
  <p>
    O mais próximo é A, 25 anos mais velho. Agora padronize: z = (x − média) ÷ desvio. No treino, a renda tem média
    R$ 5.200 e desvio R$ 1.500; a idade, média 40 e desvio 12.
  </p>
  <table>
    <thead>
      <tr>
        <th>Cliente</th>
        <th>z da renda</th>
        <th>z da idade</th>
      </tr>
    </thead>
    <tbody>
      <tr><td>novo</td><td>−0,133</td><td>−0,833</td></tr>
      <tr><td>A</td><td>−0,067</td><td>1,250</td></tr>
      <tr><td>B</td><td>0,133</td><td>−0,750</td></tr>
      <tr><td>C</td><td>0,667</td><td>−0,917</td></tr>
    </tbody>
  </table>
  <div class="formula">
    A: √(0,067² + 2,083²)<br>= √4,345 = 2,084<br><br>B: √(0,267² + 0,083²)<br>= √0,0780 = 0,279<br><br>C: √(0,800² +
    0,083²)<br>= √0,6469 = 0,804
  </div>
  <p>
    O mais próximo passa a ser B: 0,28 contra 2,08. Quem fez isso foi o desvio; a média some quando se subtrai um z do
    outro. Os dois números vêm só do treino, e é por isso que o <code>StandardScaler</code> fica dentro do
    <code>Pipeline</code>.
  </p>

  <h3>Desempate</h3>
  <p>
    Com duas classes, um k ímpar evita o empate na votação. Com três ou mais, não: k = 3 pode dar 1-1-1, e k = 5,
    2-2-1. Na regressão não há votos, e a questão não existe.
  </p>
  <p>
    No empate, o scikit-learn fica com a classe que vem primeiro em <code>classes_</code>: a de menor número ou, em textos,
    a primeira na ordem alfabética. Ele <strong>não</strong> escolhe a do vizinho mais próximo. Se os vizinhos são, do mais
    próximo ao mais distante, pássaro, gato e cachorro, com k = 3 e votos iguais a previsão é cachorro, o mais distante.
  </p>
  <p>
    Há um segundo empate, mais discreto: o vizinho k e o k + 1 podem estar à mesma distância. Quem entra depende da ordem
    das linhas do treino. Contra o empate de votos, use <code>weights='distance'</code>; com duas classes, basta um k ímpar.
    Nada disso desfaz o empate de distância, que é comum quando as features têm poucos valores.
  </p>

  <h2>Fórmula</h2>
  <p>As duas distâncias mais usadas entre os pontos a e b, a euclidiana e a de Manhattan:</p>
  <div class="formula">d(a, b) = √(Σ(aᵢ − bᵢ)²)<br>d(a, b) = Σ|aᵢ − bᵢ|</div>
  <p>E as duas previsões, a da classificação e a da regressão, que só olham os k vizinhos:</p>
  <div class="formula">ŷ = classe mais frequente<br>ŷ = média de y</div>

  <h3>Notação</h3>
  <p>
    Nos livros, N<sub>k</sub>(x) é o conjunto dos k pontos de treino mais próximos de x, e 1(·) vale 1 quando a condição é
    verdadeira e 0 quando não é. As duas regras ficam assim:
  </p>
  <div class="formula">
    ŷ(x) = argmax<sub>c</sub> Σ<sub>i ∈ N<sub>k</sub>(x)</sub> 1(yᵢ = c)<br>ŷ(x) = (1/k)·Σ<sub>i ∈ N<sub>k</sub>(x)</sub> yᵢ
  </div>
  <p>
    O "argmax" é a classe c que dá a maior soma. A regressão estima E(Y | X = x), a média de y em x, por uma média local. A
    classificação estima P(c | x) pela fração de vizinhos da classe c. Mesmo a versão mais simples tem uma garantia:
    conforme os dados crescem, o erro do 1-NN chega a no máximo o dobro do menor erro possível, o erro de Bayes. Veja
    <em>The Elements of Statistical Learning</em>, seções 2.3.2 e 2.4.
  </p>

  <h3>Outras distâncias: Minkowski</h3>
  <p>A distância de Minkowski reúne as duas numa fórmula só, com um parâmetro p:</p>
  <div class="formula">d<sub>p</sub>(a, b) = (Σ|aᵢ − bᵢ|<sup>p</sup>)<sup>1/p</sup></div>
  <p>
    Com p = 1, é a de Manhattan. Com p = 2, a euclidiana. Quando p → ∞, só a maior diferença conta: é a de Chebyshev,
    máx|aᵢ − bᵢ|. Para a = (0, 0) e b = (3, 4):
  </p>
  <ul>
    <li>p = 1: 3 + 4 = 7</li>
    <li>p = 2: √(9 + 16) = 5</li>
    <li>p = 3: 91<sup>1/3</sup> = 4,498</li>
    <li>p = 10: 4,022</li>
    <li>p → ∞: 4</li>
  </ul>
  ${figuraBolas()}
  <p>
    No scikit-learn, use <code>metric='minkowski'</code> com <code>p=1</code> ou <code>p=2</code> (o padrão), ou diga o
    nome: <code>'manhattan'</code>, <code>'euclidean'</code>, <code>'chebyshev'</code>.
  </p>

  <h3>Distância de cosseno</h3>
  <p>Às vezes importa a direção, e não o tamanho. A distância de cosseno mede o ângulo entre dois vetores:</p>
  <div class="formula">d<sub>cos</sub>(a, b) = 1 − ⟨a, b⟩ ÷ (‖a‖·‖b‖)</div>
  <p>
    Com a = (1, 2) e b = (2, 4), ⟨a, b⟩ = 1·2 + 2·4 = 10, e a distância é 1 − 10 ÷ (2,236 · 4,472) = 0: os dois apontam
    para o mesmo lado. As outras distâncias os separam: √5 = 2,24 na euclidiana e 3 na de Manhattan. Com c = (2, 1), o
    cosseno de a e c é 0,8, e a distância, 0,2. Na euclidiana, c está <em>mais perto</em> de a (1,41) do que b.
  </p>
  <p>
    Use-a em textos e embeddings: um documento com o dobro do tamanho continua falando do mesmo assunto. Se todos os vetores
    têm comprimento 1, ‖a − b‖² = 2·d<sub>cos</sub>, e a ordem dos vizinhos é a mesma da euclidiana. No scikit-learn,
    <code>metric='cosine'</code> compara com todos os pontos, por força bruta.
  </p>

  <h3>Variáveis categóricas</h3>
  <p>Qual é a distância entre Recife e Curitiba numa coluna <code>cidade</code>? Há três respostas comuns:</p>
  <ul>
    <li>
      <strong>One-hot encoding.</strong> Duas cidades diferentes discordam em 2 colunas: a distância euclidiana é
      √2 = 1,41, e a de Manhattan, 2. Cuidado: muitas colunas dessas podem dominar as numéricas padronizadas.
    </li>
    <li>
      <strong>Hamming</strong> (<code>metric='hamming'</code>): a fração das colunas em que os dois diferem. Serve quando
      tudo é categórico.
    </li>
    <li>
      <strong>Gower</strong>, para tabelas mistas: a média das distâncias de cada coluna. Nas numéricas, é a diferença
      dividida pela amplitude; nas categóricas, 0 se iguais e 1 se diferentes. O scikit-learn não a traz.
    </li>
  </ul>

  <h3>Pesos por distância: weights='distance'</h3>
  <p>
    Na votação simples, o quinto vizinho vale tanto quanto o primeiro. Com <code>weights='distance'</code>, cada voto pesa
    o inverso da distância:
  </p>
  <div class="formula">wᵢ = 1 ÷ dᵢ<br>ŷ(x) = argmax<sub>c</sub> Σ wᵢ·1(yᵢ = c)</div>
  <p>Um exemplo com k = 3:</p>
  <table>
    <thead>
      <tr>
        <th>Vizinho</th>
        <th>Classe</th>
        <th>d</th>
        <th>Voto</th>
        <th>Peso</th>
      </tr>
    </thead>
    <tbody>
      <tr><td>1º</td><td>A</td><td>0,5</td><td>1</td><td>2,00</td></tr>
      <tr><td>2º</td><td>B</td><td>2,0</td><td>1</td><td>0,50</td></tr>
      <tr><td>3º</td><td>B</td><td>2,5</td><td>1</td><td>0,40</td></tr>
    </tbody>
  </table>
  <p>
    Em votos simples, B ganha por 2 a 1. Em pesos, A tem 2,00 e B, 0,90: ganha A. As probabilidades seguem os pesos:
    2,00 ÷ 2,90 = 0,690 para A e 0,90 ÷ 2,90 = 0,310 para B.
  </p>
  <p>
    E se d = 0? A divisão não existe. O scikit-learn dá, então, peso 1 aos pontos de treino à distância zero e 0 a todos os
    outros. Você também pode passar a sua própria função de pesos, como 1 ÷ (d + 1e-9)².
  </p>

  <h3>Regressão com k-NN: média simples × ponderada</h3>
  <p>Quanto vale um apartamento de 70 m²? Usando só a área, os três vizinhos são:</p>
  <table>
    <thead>
      <tr>
        <th>Área</th>
        <th>Preço (R$ mil)</th>
        <th>d</th>
        <th>w = 1 ÷ d</th>
      </tr>
    </thead>
    <tbody>
      <tr><td>71 m²</td><td>330</td><td>1</td><td>1,000</td></tr>
      <tr><td>66 m²</td><td>360</td><td>4</td><td>0,250</td></tr>
      <tr><td>78 m²</td><td>520</td><td>8</td><td>0,125</td></tr>
    </tbody>
  </table>
  <ul>
    <li><strong>Média simples:</strong> (330 + 360 + 520) ÷ 3 = 1.210 ÷ 3 = R$ 403,3 mil.</li>
    <li>
      <strong>Média ponderada:</strong> (330 + 90 + 65) ÷ 1,375 = 485 ÷ 1,375 = R$ 352,7 mil. É o que dá
      <code>KNeighborsRegressor(n_neighbors=3, weights='distance')</code>.
    </li>
  </ul>
  <p>
    O apartamento de 78 m², o menos parecido, puxava a média simples para cima. Com os pesos, ele quase não conta.
  </p>
  <p>
    Com a média simples, a previsão é uma escada: só muda quando um vizinho sai e outro entra. Com k = 1, ela passa por
    todos os pontos de treino. E o k-NN não extrapola: para um apartamento de 500 m², ele responde a média dos maiores que
    conhece. A comparação com a regressão linear está em <em>An Introduction to Statistical Learning</em>, seção 3.5.
  </p>

  <h2>Probabilidades do k-NN</h2>
  <p>
    O <code>predict_proba</code> com votos iguais é a fração de vizinhos de cada classe, k<sub>c</sub>/k. Parece um atalho,
    mas sai do teorema de Bayes. Tome a menor esfera em volta de x que contém k pontos e chame o volume dela de V. Dos N
    pontos do treino, N<sub>c</sub> são da classe c. Onde cabem muitos pontos em pouco volume, a densidade é alta:
  </p>
  <div class="formula">
    p(x | c) ≈ k<sub>c</sub>/(N<sub>c</sub>·V)<br>p(x) ≈ k/(N·V)<br>P(c) = N<sub>c</sub>/N<br><br>P(c | x) =
    p(x | c)·P(c)/p(x)<br>= k<sub>c</sub>/k
  </div>
  <p>
    O volume e os totais se cancelam. A dedução completa está em <em>Pattern Recognition and Machine Learning</em>, seção
    2.5.2. Na prática, isso tem três consequências:
  </p>
  <ul>
    <li>
      <strong>Probabilidades em degraus.</strong> Com k = 5, só existem 0, 0,2, 0,4, 0,6, 0,8 e 1. A curva ROC tem no
      máximo 6 pontos, além da origem.
    </li>
    <li>
      <strong>Pouca calibração com k pequeno.</strong> Com k = 3, "100%" só quer dizer 3 de 3. Antes de decidir por custo,
      calibre com <code>CalibratedClassifierCV</code>.
    </li>
    <li>
      <strong>Uma classe rara some quando se mistura à outra.</strong> Com 2% de positivos no meio dos negativos e k = 5,
      quase nunca há 3 positivos entre os 5 vizinhos, como pede a maioria. Em vez de <code>predict</code>, compare o
      <code>predict_proba</code> com um limiar menor, escolhido na validação. Avalie com
      <a href="#/ml/avaliacao-classificacao/teoria">recall e PR-AUC</a>, não com acurácia.
    </li>
  </ul>

  <h3>Uma garantia teórica: Cover e Hart</h3>
  <p>
    O <strong>erro de Bayes</strong>, E*, é o do melhor classificador possível: o que sobra quando as classes se misturam
    de verdade. Em 1967, Cover e Hart mostraram que, com duas classes e infinitos dados, o erro do 1-NN fica preso a ele:
  </p>
  <div class="formula">E* ≤ erro do 1-NN ≤ 2·E*·(1 − E*)<br>E* = 5%: 2 · 0,05 · 0,95 = 9,5%</div>
  <p>
    Para chegar ao próprio E*, deixe k crescer com os dados, mas devagar: k → ∞ e k/n → 0. O k-NN converge, então, para o
    classificador de Bayes. O problema é a palavra "infinitos": os dados necessários crescem exponencialmente com o número
    de features. O limite está em <em>The Elements of Statistical Learning</em>, seção 13.3.
  </p>

  <h2>Quando usar</h2>
  <ul>
    <li>A base é pequena ou média, com poucas features numéricas.</li>
    <li>A fronteira entre as classes é irregular, e uma reta não serve.</li>
    <li>Você quer um baseline simples ou uma recomendação do tipo "parecidos com este".</li>
  </ul>
  <p>
    Escolha k por validação cruzada e, com duas classes, prefira um k ímpar. Desconfie do k-NN quando há muitas features.
    O motivo tem nome: maldição da dimensionalidade.
  </p>

  <h3>Maldição da dimensionalidade, com números</h3>
  <p>
    Espalhamos 500 pontos ao acaso em [0, 1]<sup>d</sup>, um cubo de d dimensões, e fizemos 100 consultas. Em cada uma,
    medimos a distância até o ponto mais próximo e até o mais distante. A tabela traz as medianas:
  </p>
  <table>
    <thead>
      <tr>
        <th>d</th>
        <th>d<sub>mín</sub></th>
        <th>d<sub>máx</sub></th>
        <th>(d<sub>máx</sub> − d<sub>mín</sub>) ÷ d<sub>mín</sub></th>
      </tr>
    </thead>
    <tbody>
      ${MALDICAO.map(
        ({ d, menor, maior, razao }) =>
          html`<tr><td>${formatar(d, 0)}</td><td>${n3(menor)}</td><td>${n3(maior)}</td><td>${razao}</td></tr>`,
      )}
    </tbody>
  </table>
  <p>
    Em uma dimensão, o mais distante está quase mil vezes mais longe que o mais próximo. Em mil dimensões, só 11% mais
    longe: "vizinho" deixa de querer dizer alguma coisa. (A última coluna é a mediana das razões de cada consulta; por isso
    ela não sai das outras duas.)
  </p>
  <p>
    Outro jeito de ver: que lado tem um cubo que contém uma fração f dos dados? f<sup>1/d</sup>. Para pegar 10% deles:
  </p>
  <div class="formula">
    ${MALDICAO.map(({ d }) => `d = ${formatar(d, 0)}: 0,1<sup>1/${formatar(d, 0)}</sup> = ${n3(0.1 ** (1 / d))}`).join('<br>')}
  </div>
  <p>
    Em 10 dimensões, a "vizinhança" ocupa 79% de cada eixo; em 100, 98%. Não é mais uma vizinhança. E, para manter 10
    pontos por eixo, são precisos 10<sup>d</sup>: com d = 10, já são 10 bilhões.
  </p>
  <p>
    Isso vale para features independentes, como estas. Se são correlacionadas, como os pixels de uma imagem, os vizinhos
    continuam a servir.
  </p>
  <p>
    O que fazer: selecione features, reduza a dimensão (<a href="#/ml/pca/teoria">PCA</a>) ou troque de modelo. Mais em
    <em>The Elements of Statistical Learning</em>, seção 2.5.
  </p>

  <h3>Busca rápida: força bruta, KD-tree, Ball tree e busca aproximada</h3>
  <p>
    A <strong>força bruta</strong> mede a distância até todos os pontos: O(n·d) por consulta. Com n = 1.000.000 e d = 100,
    são 10<sup>8</sup> operações para uma previsão. O parâmetro <code>algorithm</code> escolhe como procurar:
    <code>'brute'</code>, <code>'kd_tree'</code>, <code>'ball_tree'</code> ou <code>'auto'</code>, o padrão. Ele muda o
    tempo e a memória; os vizinhos são os mesmos.
  </p>
  <p>
    A <strong>KD-tree</strong> corta os dados ao meio pela mediana de uma feature, depois corta cada metade pela mediana de
    outra, e assim por diante. A busca desce até o pedaço em que a consulta cai e acha ali um candidato. Depois, só
    atravessa um corte se a bola que vai da consulta até o melhor candidato o atravessar.
  </p>
  ${figuraKdTree()}
  <p>
    O corte 1 está a apenas 0,10 da consulta. A bola o atravessa, a busca passa para o outro lado, e é lá que está o
    vizinho, a 1,43. Os cortes 2, 3 e 4, a 2,30, 3,30 e 4,40, ficam fora da bola, e tudo o que está além deles é podado. Em 2 dimensões, quase tudo se poda. Em
    100, a bola atravessa quase todos os cortes, e quase nada se poda.
  </p>
  <p>
    Em poucas dimensões, portanto, uma consulta custa cerca de O(log n); em muitas, volta a O(n·d). A documentação do
    scikit-learn põe o limite da KD-tree em torno de 20 dimensões. A <strong>Ball tree</strong> troca os cortes por esferas,
    umas dentro das outras, e aguenta um pouco mais.
  </p>
  <ul>
    <li>
      <code>leaf_size</code> (padrão 30) diz quantos pontos ficam em cada folha da árvore. Também só muda tempo e memória.
    </li>
    <li>
      <code>'auto'</code> escolhe a força bruta com mais de 15 features, com k ≥ n ÷ 2 ou com distâncias que as árvores não
      aceitam, como a de cosseno. Nos outros casos, usa uma árvore.
    </li>
  </ul>
  <p>
    Com milhões de vetores de centenas de dimensões, usa-se a <strong>busca aproximada</strong>: ela aceita perder um
    vizinho de vez em quando em troca de muita velocidade. O HNSW navega por um grafo de vizinhos; o IVF agrupa os pontos em
    células de K-Means e só olha as mais próximas; a quantização de produto comprime os vetores. A biblioteca FAISS tem os
    três, e os <a href="#/ia-generativa/bancos-vetoriais/teoria">bancos vetoriais</a> do RAG funcionam assim.
  </p>

  <h3>k-NN no dia a dia, além de classificar</h3>
  <ul>
    <li><strong>Preencher valores que faltam:</strong> <code>KNNImputer</code> usa a média dos vizinhos.</li>
    <li>
      <strong>Achar anomalias:</strong> quem está longe até do k-ésimo vizinho é suspeito. O LOF, do tópico de
      <a href="#/ml/deteccao-anomalias/teoria">detecção de anomalias</a>, parte daí.
    </li>
    <li>
      <strong>Busca semântica e RAG:</strong> os textos de embedding mais próximo da pergunta, por cosseno e com busca
      aproximada.
    </li>
    <li>
      <strong>Recomendação:</strong> pessoas ou produtos parecidos, como no tópico de
      <a href="#/ml/sistemas-recomendacao/teoria">sistemas de recomendação</a>.
    </li>
    <li><strong>Deduplicação:</strong> dois cadastros quase à mesma posição talvez sejam a mesma pessoa.</li>
  </ul>
  <p class="destaque">
    ⚠️ Duas armadilhas na avaliação. <strong>Vazamento de escala:</strong> ajustar o <code>StandardScaler</code> na base
    inteira deixa o teste influenciar as distâncias; ponha-o no Pipeline. <strong>Quase duplicatas:</strong> se duas fotos
    do mesmo produto caem uma no treino e outra no teste, o k-NN só reconhece a cópia; separe por grupo, com
    <code>GroupKFold</code>.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>É simples de entender e de explicar.</li>
        <li>O treino é instantâneo: só guarda os dados.</li>
        <li>Captura fronteiras não lineares.</li>
        <li>Serve para classificação e regressão.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>A previsão é lenta em bases grandes: compara com todos os pontos.</li>
        <li>É muito sensível à escala e a features irrelevantes.</li>
        <li>Sofre com muitas features independentes.</li>
        <li>Precisa guardar toda a base de treino.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Um cliente novo tem 30 anos e fez 4 visitas à loja. Ele vai comprar? Vamos classificá-lo à mão, com k = 3. As duas
    features variam em faixas parecidas, então deixamos a padronização de lado para a conta ficar curta.
  </p>
  <div class="formula">
    d = √((diferença de idade)²<br>+ (diferença de visitas)²)<br><br>ŷ = classe da maioria dos 3
  </div>
  <table>
    <thead>
      <tr>
        <th>Cliente</th>
        <th>(idade, visitas)</th>
        <th>Classe</th>
        <th>Distância</th>
      </tr>
    </thead>
    <tbody>
      ${CLIENTES.map(({ nome, x, classe }) => {
        const d = distancia(x, NOVO);
        const raiz = Number.isInteger(d) ? '' : `√${formatar(d ** 2, 0)} = `;
        return html`<tr><td>${nome}</td><td>(${x.join(', ')})</td><td>${classe}</td><td>${raiz}${formatar(d)}</td></tr>`;
      })}
    </tbody>
  </table>
  <ol>
    <li><strong>Vizinhos:</strong> os três mais próximos são A, B e C.</li>
    <li><strong>Votos:</strong> 2 de compra (A e C) contra 1 de não (B).</li>
    <li><strong>Previsão:</strong> compra.</li>
  </ol>
  ${figuraExemplo()}
  <p>Com k = 1, só A vota, e a previsão também é compra. Com k = 4, D entra e a votação empata em 2 × 2.</p>

  <h2>Como usar no scikit-learn</h2>
  <p>O caminho completo: separar, padronizar dentro do pipeline, medir e comparar valores de k só no treino.</p>
  ${codigo(py`
    from sklearn.model_selection import cross_val_score, train_test_split
    from sklearn.neighbors import KNeighborsClassifier
    from sklearn.pipeline import make_pipeline
    from sklearn.preprocessing import StandardScaler

    X_treino, X_teste, y_treino, y_teste = train_test_split(
        X, y, test_size=0.25, random_state=42, stratify=y)

    for k in [1, 3, 5, 7, 9, 11]:
        modelo = make_pipeline(StandardScaler(), KNeighborsClassifier(n_neighbors=k))
        print(k, cross_val_score(modelo, X_treino, y_treino, cv=5).mean())

    modelo = make_pipeline(StandardScaler(), KNeighborsClassifier(n_neighbors=5))
    modelo.fit(X_treino, y_treino)
    print('teste:', modelo.score(X_teste, y_teste))
  `)}
  <p>Os parâmetros principais, com os valores padrão, a regressão ponderada e a busca de k e pesos ao mesmo tempo:</p>
  ${codigo(py`
    from sklearn.model_selection import GridSearchCV
    from sklearn.neighbors import KNeighborsRegressor

    KNeighborsClassifier(
        n_neighbors=5,        # o k
        weights='uniform',    # ou 'distance'
        metric='minkowski',   # ou 'cosine', 'hamming'...
        p=2,                  # 1: Manhattan, 2: euclidiana
        algorithm='auto',     # como procurar os vizinhos
        leaf_size=30,         # só muda tempo e memória
    )

    # Para prever um número
    regressao = make_pipeline(
        StandardScaler(), KNeighborsRegressor(n_neighbors=3, weights='distance'))

    grade = {
        'kneighborsclassifier__n_neighbors': [1, 3, 5, 9, 15, 25],
        'kneighborsclassifier__weights': ['uniform', 'distance'],
    }
    busca = GridSearchCV(modelo, grade, cv=5).fit(X_treino, y_treino)
    print(busca.best_params_, busca.best_score_)
  `)}

  <h2>Para ir além</h2>
  <p>Os livros estão na lista de leituras, logo abaixo.</p>
  <ul>
    <li>
      <strong>Regressão por kernel (Nadaraya-Watson):</strong> um k-NN sem degraus, em que o peso de cada ponto cai
      suavemente com a distância. <em>The Elements of Statistical Learning</em>, seção 6.1.
    </li>
    <li>
      <strong>Aprender a distância:</strong> <code>NeighborhoodComponentsAnalysis</code> ajusta a régua para que vizinhos
      sejam da mesma classe; redes que geram embeddings fazem o mesmo com imagens e textos.
      <em>Probabilistic Machine Learning</em>, seção 16.2.
    </li>
    <li>
      <strong>Protótipos:</strong> guardar poucos pontos que representem os outros, com LVQ, um K-Means por classe ou o
      vizinho mais próximo condensado. <em>The Elements of Statistical Learning</em>, seção 13.2.
    </li>
    <li>
      <strong>Estimar densidades:</strong> o k-NN ao lado de histogramas e kernels.
      <em>Pattern Recognition and Machine Learning</em>, seção 2.5.
    </li>
  </ul>
`;
