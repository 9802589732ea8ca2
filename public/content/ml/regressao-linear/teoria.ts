/*
 * Builds the theory page of the topic as one HTML template, mixing fixed prose with figures and
 * numbers computed from two data sets. The three students in alunos feed the residual table,
 * through notaPrevista and a list of residuals prepared at import. The larger turma feeds the
 * section on confidence and prediction intervals, where small helpers write the intermediate steps
 * and the margin functions give the results. Values pass through the formatting functions on their
 * way into the text, so rounding happens at display and not in the calculations made here. Figures
 * are generated by calls placed between the paragraphs that discuss them.
 */
import { comSinal, formatar, n2, n3 } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import { codigo, html, py } from '../../texto';
import {
  alunos,
  HORAS_NOVAS,
  horasMedias,
  incerteza,
  margemDaMedia,
  margemDaPredicao,
  notaDaTurma,
  notaPrevista,
  retaDaTurma,
  sigma,
  t,
  turma,
  variacaoDasHoras,
} from './dados';
import {
  figuraAnatomia,
  figuraExemplo,
  figuraIntervalos,
  figuraProjecao,
  figuraQuadrados,
  figuraRegularizacao,
  figuraResiduos,
} from './figuras';

/**
 * Real grade minus predicted grade, so a positive value means the point lies above the line. With
 * the worked example, 1 hour and grade 2 give 2 − 2,167 = −0,167, followed by +0,333 and −0,167;
 * they cancel out, while their squares add up to about 0,167. The list keeps the order and length
 * of alunos, which the table needs: it walks alunos and picks the residual by the same index, with
 * a non-null assertion that would hide a mismatch from the compiler. This runs at import, so
 * alunos and notaPrevista must already be initialized, which an import cycle with dados could
 * prevent.
 */
const residuos = alunos.map(([horas, nota]) => nota - notaPrevista(horas));

/** O que as contas dos dois intervalos têm em comum: t·σ̂. */
const tSigma = () => `${n3(t)}·${n2(sigma)}`;
/**
 * Writes the second term under the root, (x₀ − x̄)²/Σ(xᵢ − x̄)², as text for the reader; nothing
 * is squared or divided here, since the ² is just a character. The difference is printed without
 * parentheses, so the notation reads as a square only while HORAS_NOVAS is not below horasMedias;
 * a negative difference would look like the negative of a square. The result shown after it in the
 * page comes from incerteza, not from these rounded pieces, so redoing the sum with the printed
 * digits can differ in the last place. Both must describe the same term, so a change to the
 * formula has to reach each.
 */
const distancia = () => `${n2(HORAS_NOVAS - horasMedias)}²/${formatar(variacaoDasHoras, 1)}`;

/**
 * Each call evaluates the template again, including the figures. Only the residual table and the
 * turma paragraph and margins follow the data: the solved example, the matrix steps, the 4,667
 * against 0,167 comparison and the tables of the 400 houses are typed by hand, so editing alunos
 * would leave the prose disagreeing with the table. Table rows reach the html tag as an array,
 * which it has to join, because an ordinary template literal would put commas between them. Braces
 * in the Python f-strings stay literal as no dollar sign precedes them; adding one would make
 * JavaScript evaluate the contents.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    A regressão linear é o modelo supervisionado mais simples para <strong>prever um número</strong>: o preço de
    uma casa, a nota de um aluno, o faturamento de amanhã. Ela supõe que o alvo é, aproximadamente, uma combinação
    linear das features: cada feature é multiplicada por um peso, e tudo é somado.
  </p>
  <p>
    Com uma feature, o modelo é uma reta. Com duas, é um plano. Com mais, é um hiperplano: não dá para desenhar, mas
    a conta é a mesma.
  </p>

  <h2>Intuição</h2>
  <p>
    Ponha num gráfico as horas de estudo (x) e a nota (y) de cada aluno. Quem estuda mais costuma tirar nota maior,
    e uma reta resume essa tendência. Qual reta? A que passa o mais perto possível de todos os pontos.
  </p>
  <p>
    "Perto" tem um sentido exato. A distância vertical entre um ponto e a reta é o <strong>resíduo</strong>: quanto
    a previsão errou naquele aluno. A melhor reta é a de menor soma dos resíduos ao quadrado, e o método se chama
    <strong>mínimos quadrados ordinários</strong> (em inglês, <em>Ordinary Least Squares</em>, OLS).
  </p>
  <p>
    O quadrado faz um erro grande pesar muito. Por isso um único ponto fora do padrão, um <em>outlier</em>, puxa a
    reta para perto de si. Experimente no laboratório desta lição: adicione um outlier e veja a reta se inclinar.
  </p>

  <h2>Fórmula</h2>
  <p>Com uma feature, há dois números a descobrir. Com várias, há um peso para cada uma, mais o intercepto:</p>
  <div class="formula">ŷ = a·x + b<br>ŷ = b + w₁x₁ + w₂x₂ + … + wₙxₙ</div>
  <p>Os valores de a e b que deixam a menor soma de quadrados saem direto dos dados (x̄ e ȳ são as médias):</p>
  <div class="formula">a = Σ(xᵢ − x̄)(yᵢ − ȳ) / Σ(xᵢ − x̄)²<br>b = ȳ − a·x̄</div>
  <p>Três medidas dizem quanto o modelo erra:</p>
  <div class="formula">MSE = Σ(yᵢ − ŷᵢ)²/n<br>RMSE = √MSE<br>MAE = Σ|yᵢ − ŷᵢ|/n</div>
  <p>E uma diz quanto ele explica:</p>
  <div class="formula">R² = 1 − Σ(yᵢ − ŷᵢ)²/Σ(yᵢ − ȳ)²</div>
  <ul>
    <li><strong>a</strong> é a inclinação: quanto ŷ muda quando x aumenta 1, com as outras features fixas.</li>
    <li>
      <strong>b</strong> é o intercepto: o valor de ŷ quando todas as features são 0. Nem sempre ele faz sentido
      sozinho: não existe casa de 0 m².
    </li>
    <li>
      <strong>R²</strong> é a parte da variação de y que o modelo explica. Vale 1 no acerto perfeito e 0 quando o
      modelo não é melhor que prever sempre a média. Negativo, ele é pior que a média.
    </li>
    <li>
      <strong>RMSE</strong> é o tamanho típico do erro, na unidade do alvo: "o modelo erra por volta de R$ 30 mil".
    </li>
  </ul>

  <h2>A mesma reta com α e β</h2>
  <p>Livros de estatística escrevem o mesmo modelo com letras gregas:</p>
  <div class="formula">y = α + β·x + ε → ŷ = α + β·x</div>
  <ul>
    <li><strong>α</strong> é o intercepto, o b de antes. No scikit-learn é <code>intercept_</code>; às vezes, β₀.</li>
    <li>
      <strong>β</strong> é a inclinação, o a de antes. No scikit-learn é <code>coef_</code>; às vezes, β₁. No modelo
      múltiplo há um β para cada feature.
    </li>
    <li>
      <strong>ε</strong> é o erro: tudo o que mexe com y e não está em x. Ninguém o observa. O que se calcula é o
      resíduo eᵢ de cada ponto, que é uma estimativa dele.
    </li>
  </ul>
  <p>O acento também conta: ŷ é a previsão, sobre a reta; yᵢ é o valor real.</p>
  ${figuraAnatomia()}

  <h2>Quando usar</h2>
  <ul>
    <li>O alvo é um número, e a relação dele com as features é mais ou menos reta.</li>
    <li>Alguém precisa entender o modelo: "cada m² a mais soma R$ 6,5 mil ao preço".</li>
    <li>
      Você quer um ponto de partida forte. Se um modelo complicado não vence a regressão linear, fique com ela.
    </li>
  </ul>
  <p>
    Para confiar nos intervalos e testes das próximas seções, algumas premissas precisam valer: relação linear,
    resíduos independentes, com variância constante e aproximadamente normais, e pouca colinearidade entre as
    features. Se você só quer prever, elas importam menos. Olhe os resíduos mesmo assim: eles mostram o que o modelo
    não pegou.
  </p>
  <p class="destaque">
    Features categóricas, como dia da semana ou bairro, precisam de one-hot encoding (<code>pd.get_dummies</code> ou
    <code>OneHotEncoder</code>). Trocar os dias por 1, 2, 3… inventa uma ordem: o modelo passaria a achar que domingo
    é sete vezes segunda.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Muito rápida e simples.</li>
        <li>Cada coeficiente tem uma leitura.</li>
        <li>Funciona com poucos dados.</li>
        <li>Não tem hiperparâmetros para ajustar.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Só aprende relações lineares, a não ser que você crie features como x².</li>
        <li>É sensível a outliers.</li>
        <li>Features muito correlacionadas deixam os coeficientes instáveis.</li>
        <li>Fora da faixa dos dados, pode errar feio: a reta continua para sempre, a realidade não.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Três alunos estudaram 1, 2 e 3 horas e tiraram 2, 4 e 5. Vamos achar a reta à mão, com as fórmulas de antes:
  </p>
  <div class="formula">
    a = Σ(xᵢ − x̄)(yᵢ − ȳ) / Σ(xᵢ − x̄)²<br>b = ȳ − a·x̄<br>MSE = Σ(yᵢ − ŷᵢ)²/n
  </div>
  <ol>
    <li><strong>Médias:</strong> x̄ = (1 + 2 + 3)/3 = 2 e ȳ = (2 + 4 + 5)/3 = 3,667.</li>
    <li><strong>Numerador de a:</strong> (−1)(−1,667) + (0)(0,333) + (1)(1,333) = 3.</li>
    <li><strong>Denominador de a:</strong> (−1)² + 0² + 1² = 2.</li>
    <li><strong>Reta:</strong> a = 3/2 = 1,5 e b = 3,667 − 1,5·2 = 0,667. Logo, ŷ = 1,5x + 0,667.</li>
    <li>
      <strong>Erro:</strong> as previsões são 2,167, 3,667 e 5,167, e os resíduos, −0,167, +0,333 e −0,167. O MSE é
      (0,028 + 0,111 + 0,028)/3 ≈ 0,056.
    </li>
    <li><strong>Previsão:</strong> para 4 horas de estudo, ŷ = 1,5·4 + 0,667 = 6,67.</li>
  </ol>
  ${figuraExemplo()}

  <h2>Resíduos: como calcular e por que elevar ao quadrado</h2>
  <p>
    O resíduo é o valor real menos o previsto. Positivo, o ponto está acima da reta: o modelo previu de menos.
    Negativo, previu de mais. A soma dos quadrados dos resíduos (SQR) resume todos num número só:
  </p>
  <div class="formula">eᵢ = yᵢ − ŷᵢ = yᵢ − (α + β·xᵢ)<br>SQR = Σeᵢ²</div>
  <table>
    <thead>
      <tr>
        <th>xᵢ</th>
        <th>yᵢ (real)</th>
        <th>ŷᵢ = 0,667 + 1,5·xᵢ</th>
        <th>eᵢ = yᵢ − ŷᵢ</th>
        <th>eᵢ²</th>
      </tr>
    </thead>
    <tbody>
      ${alunos.map(
        ([horas, nota], i) => html`
          <tr>
            <td>${horas}</td>
            <td>${nota}</td>
            <td>${n3(notaPrevista(horas))}</td>
            <td>${comSinal(residuos[i]!, 3)}</td>
            <td>${n3(residuos[i]! ** 2)}</td>
          </tr>
        `,
      )}
      <tr>
        <th colspan="3">Soma</th>
        <th>${formatar(soma(residuos), 0)}</th>
        <th>${n3(soma(residuos.map((e) => e ** 2)))}</th>
      </tr>
    </tbody>
  </table>
  <p>Dividindo a soma dos quadrados pelos três alunos, MSE = 0,167 ÷ 3 ≈ 0,056.</p>

  <h3>Por que não somar os resíduos direto?</h3>
  <p>
    Porque os sinais se cancelam. Compare com a reta da média, que prevê 3,667 para todo mundo. Os resíduos dela são
    −1,667, +0,333 e +1,333, bem maiores, e também somam zero. Pela soma direta, as duas retas empatam. Os quadrados
    as separam: 4,667 contra 0,167.
  </p>
  ${figuraQuadrados()}

  <h3>E por que quadrado, e não valor absoluto?</h3>
  <p>O valor absoluto também impede o cancelamento; é o que o MAE usa. O quadrado tem três vantagens:</p>
  <ol>
    <li>
      <strong>Erros grandes pesam muito mais.</strong> Errar por 1 custa 1, por 2 custa 4, por 3 custa 9. Dois erros
      de 1 saem mais baratos que um erro de 2. O lado ruim você já viu: um outlier puxa a reta.
    </li>
    <li>
      <strong>Existe uma fórmula pronta.</strong> Como função de α e β, a soma dos quadrados é uma tigela lisa, com um
      fundo só, e no fundo a derivada é zero. Para α:
      <code>∂/∂α Σ(yᵢ − α − β·xᵢ)² = −2·Σ(yᵢ − α − β·xᵢ) = 0</code>, isto é, <code>Σyᵢ − n·α − β·Σxᵢ = 0</code>, e daí
      <code>α = ȳ − β·x̄</code>. O mesmo com β dá a fórmula da inclinação. Já o valor absoluto tem quinas, e o mínimo
      precisa ser procurado passo a passo.
    </li>
    <li>
      <strong>A estatística concorda.</strong> Se o erro ε segue a distribuição normal, a reta de mínimos quadrados é
      a de máxima verossimilhança: aquela com que os dados observados são mais prováveis.
    </li>
  </ol>
  <p>
    A derivada acima diz mais uma coisa: num modelo com intercepto, os resíduos de mínimos quadrados sempre somam
    zero.
  </p>
  <p class="destaque">
    Com muitos outliers, há alternativas que dão menos peso aos erros grandes. A regressão de desvios absolutos é a
    "mediana" das regressões. A perda de Huber (<code>HuberRegressor</code>) é quadrática nos erros pequenos e linear
    nos grandes.
  </p>

  <h2>A forma matricial: equações normais e projeção</h2>
  <p>
    Com várias features, as somas ficam compridas. A álgebra linear diz tudo numa linha. Monte a matriz X com uma
    linha por exemplo e uma coluna por feature, mais uma coluna só de 1s: o peso dela é o intercepto.
  </p>
  <div class="formula">ŷ = X·w<br>SQR(w) = ‖y − X·w‖²<br>= (y − X·w)ᵀ(y − X·w)</div>
  <p>Igualar a derivada a zero leva às <strong>equações normais</strong>, que dão todos os pesos de uma vez:</p>
  <div class="formula">
    ∂SQR/∂w = −2·Xᵀ(y − X·w) = 0<br>⇒ XᵀX·w = Xᵀy<br>⇒ w = (XᵀX)⁻¹·Xᵀy
  </div>
  <p>Com os três alunos do exemplo:</p>
  <div class="formula">
    X = [[1, 1], [1, 2], [1, 3]]<br>y = [2, 4, 5]<br>XᵀX = [[3, 6], [6, 14]]<br>Xᵀy = [11, 25]<br>det(XᵀX) = 3·14 − 6·6 =
    6<br>(XᵀX)⁻¹ = (1/6)·[[14, −6], [−6, 3]]<br>w = (1/6)·[14·11 − 6·25, −6·11 + 3·25]<br>w = (1/6)·[4, 9] = [0,667;
    1,5]
  </div>
  <p>
    São o intercepto e a inclinação de antes. As somas conhecidas também estão ali: na diagonal de XᵀX, n = 3 e
    Σx² = 14; fora dela, Σx = 6; em Xᵀy, Σy = 11 e Σxy = 25.
  </p>
  <p>
    As equações normais têm ainda uma leitura geométrica. Elas dizem que Xᵀe = 0: o vetor dos resíduos é perpendicular
    a cada coluna de X. As previsões ŷ são, então, a <strong>projeção ortogonal</strong> de y no espaço das colunas, a
    sombra de y ao meio-dia.
  </p>
  ${figuraProjecao()}
  <p>Na prática:</p>
  <ul>
    <li>
      Ninguém inverte XᵀX, porque a inversão amplia os erros de arredondamento. <code>LinearRegression</code> usa uma
      decomposição (SVD, por <code>scipy.linalg.lstsq</code>). No numpy, prefira <code>np.linalg.lstsq</code> ou, ao
      menos, <code>np.linalg.solve</code>.
    </li>
    <li>
      Uma coluna que repete a informação das outras deixa XᵀX sem inversa, e infinitos pesos dão o mesmo resultado. É o
      que acontece com uma dummy para cada categoria (a armadilha das dummies, ou <em>dummy trap</em>) ou com mais features que
      exemplos. Use
      <code>drop_first=True</code>, tire a coluna ou regularize.
    </li>
    <li>
      Com dezenas de milhares de features, ou dados que não cabem na memória, use gradiente descendente. O gradiente do
      MSE é −(2/n)·Xᵀ(y − X·w): feature vezes erro, a mesma forma que aparece na regressão logística.
      <code>SGDRegressor</code> faz isso e aceita os dados em lotes.
    </li>
  </ul>

  <h2>Regressão múltipla: o que "mantendo as outras fixas" significa</h2>
  <p>
    Num modelo com várias features, cada coeficiente compara exemplos <strong>iguais em todas as outras</strong>. Isso
    pode inverter uma resposta.
  </p>
  <p>
    Simulamos 400 casas em que área e número de quartos andam juntos (correlação 0,82). O preço verdadeiro, em R$ mil,
    é 50 + 6·área − 15·quartos, mais um ruído. Quanto vale um quarto a mais?
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Modelo</th>
        <th>Coeficiente de <code>quartos</code></th>
        <th>Leitura</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>preço ~ quartos</td>
        <td>+102,8</td>
        <td>Casas com um quarto a mais custam R$ 103 mil a mais.</td>
      </tr>
      <tr>
        <td>preço ~ área + quartos</td>
        <td>−16,0</td>
        <td>Entre casas da mesma área, um quarto a mais tira R$ 16 mil.</td>
      </tr>
    </tbody>
  </table>
  <p>
    Os dois números estão certos. Eles respondem a perguntas diferentes: casas com mais quartos são maiores, e dividir
    a mesma casa em mais quartos só os deixa apertados. Uma conta liga os dois:
  </p>
  <div class="formula">
    β<sub>simples</sub> = β<sub>quartos</sub> + β<sub>área</sub>·δ<br>δ = cov(quartos, área)/var(quartos)<br>102,8 = −15,97 + 6,169·19,25
  </div>
  <p>
    Cada quarto vem com 19,25 m² em média, e cada m² vale R$ 6,17 mil. São R$ 119 mil de área que o modelo simples põe
    na conta dos quartos. Esse é o <strong>viés de variável omitida</strong>. O mesmo confundimento acontece na
    regressão logística e em qualquer modelo linear.
  </p>
  <p class="destaque">
    ⚠️ Antes de dizer "X aumenta y em tanto", diga o que está fixo. O efeito de uma variável que ficou de fora é
    absorvido pelas que andam junto com ela, sem nenhum aviso.
  </p>

  <h2>Colinearidade e VIF</h2>
  <p>
    Quando duas features são muito correlacionadas, o modelo pode tirar peso de uma e dar à outra quase sem mudar a
    previsão. Os coeficientes ficam instáveis: outra amostra daria outros números, e os erros padrão incham. O
    <strong>VIF</strong> (fator de inflação da variância) mede quanto:
  </p>
  <div class="formula">
    VIFⱼ = 1/(1 − R²ⱼ)<br>R²ⱼ: o R² de prever a feature j<br>com as outras<br>SE(wⱼ) cresce √VIFⱼ vezes
  </div>
  <p>
    Nas 400 casas, prever a área pelos quartos dá R² = 0,668. Logo, VIF = 1/(1 − 0,668) = 3,0, e o erro padrão do
    coeficiente é √3 ≈ 1,7 vez maior do que seria sem a correlação. As regras de bolso: acima de 5, preste atenção;
    acima de 10, o problema é sério.
  </p>
  <p>
    Dentro da faixa dos dados, a colinearidade não estraga as previsões, só a interpretação. Se você precisa dos
    coeficientes, junte mais dados. Não tire uma feature que influi em y: sem a área, o coeficiente dos quartos vai de −16,0 a
    +102,8. O Ridge estabiliza os coeficientes, mas com viés.
  </p>

  <h2>Inferência: o coeficiente é confiável?</h2>
  <p>
    Outra amostra de 400 casas daria coeficientes um pouco diferentes. O <strong>erro padrão</strong> (SE) estima
    quanto eles variariam de uma amostra para outra, e dele saem o teste t e o intervalo de confiança:
  </p>
  <div class="formula">
    Var(ŵ) = σ²·(XᵀX)⁻¹<br><var>σ̂</var>² = SQR/(n − p − 1)<br>SE(ŵⱼ) = √[<var>σ̂</var>²·(XᵀX)⁻¹]ⱼⱼ<br>t = ŵⱼ/SE(ŵⱼ)<br>IC de 95%: ŵⱼ ±
    t<sub>crítico</sub>·SE(ŵⱼ)
  </div>
  <p>
    Aqui p é o número de features. A divisão é por n − p − 1, e não por n, porque cada peso ajustado gasta um grau de
    liberdade: com 3 pontos e uma reta, que tem dois pesos, sobra 1. A matriz (XᵀX)⁻¹ mostra de onde vem a precisão:
    mais exemplos, features mais espalhadas e menos correlacionadas diminuem o erro padrão.
  </p>
  <p>No modelo com área e quartos (n = 400, t<sub>crítico</sub> ≈ 1,97):</p>
  <table class="tabela">
    <thead>
      <tr>
        <td></td>
        <th>Coeficiente</th>
        <th>SE</th>
        <th>t</th>
        <th>IC de 95%</th>
        <th>p-valor</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>intercepto</td>
        <td>38,6</td>
        <td>8,16</td>
        <td>4,73</td>
        <td>22,6 a 54,7</td>
        <td>&lt; 0,001</td>
      </tr>
      <tr>
        <td>área (m²)</td>
        <td>6,17</td>
        <td>0,150</td>
        <td>41,1</td>
        <td>5,87 a 6,46</td>
        <td>&lt; 0,001</td>
      </tr>
      <tr>
        <td>quartos</td>
        <td>−15,97</td>
        <td>3,53</td>
        <td>−4,52</td>
        <td>−22,9 a −9,0</td>
        <td>&lt; 0,001</td>
      </tr>
    </tbody>
  </table>
  <p>
    Para os quartos, t = −15,97/3,53 = −4,52 e o intervalo é −15,97 ± 1,97·3,53 = [−22,9; −9,0]. Como a simulação é
    nossa, dá para conferir: os valores verdadeiros, 6 e −15, estão dentro dos intervalos.
  </p>
  <p>
    O R² do treino nunca diminui quando entra uma feature, mesmo inútil. O <strong>R² ajustado</strong> cobra por cada uma:
    1 − (1 − R²)·(n − 1)/(n − p − 1). Aqui, R² = 0,9145 e o ajustado é 1 − 0,0855·399/397 = 0,9141. Para escolher entre
    modelos, prefira a <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a>.
  </p>
  <ul>
    <li>O <code>LinearRegression</code> não dá essa tabela; <code>statsmodels.OLS</code> dá.</li>
    <li>Significativo não quer dizer importante: com muitos dados, até um efeito minúsculo tem p-valor baixo.</li>
    <li>Os intervalos só valem se as premissas valerem.</li>
  </ul>

  <h2>Intervalo de confiança × intervalo de predição</h2>
  <p>
    Um aluno novo estudou x₀ horas. Há duas perguntas sobre a nota, e cada uma tem o seu intervalo. A primeira é qual
    a nota <strong>média</strong> de quem estuda isso. Só a posição da reta é incerta:
  </p>
  <div class="formula">ŷ₀ ± t·<var>σ̂</var>·√(1/n + (x₀ − x̄)²/Σ(xᵢ − x̄)²)</div>
  <p>A segunda é a nota <strong>deste aluno</strong>. À incerteza da reta se soma o ruído de cada um:</p>
  <div class="formula">ŷ₀ ± t·<var>σ̂</var><br>·√(1 + 1/n + (x₀ − x̄)²/Σ(xᵢ − x̄)²)</div>
  <p>
    A diferença é o 1 dentro da raiz. Ele é o ruído do indivíduo e não diminui com mais dados. O resto vai a zero
    quando n cresce.
  </p>
  <p>
    Numa turma de ${turma.length} alunos, σ̂ = ${n2(sigma)}, x̄ = ${n2(horasMedias)},
    Σ(xᵢ − x̄)² = ${formatar(variacaoDasHoras, 1)} e t = ${n3(t)}. Para x₀ = ${HORAS_NOVAS} horas,
    ŷ₀ = ${n3(retaDaTurma.b)} + ${n3(retaDaTurma.a)}·${HORAS_NOVAS} = ${n2(notaDaTurma(HORAS_NOVAS))}, e as margens
    são:
  </p>
  <ul>
    <li>
      <strong>Média:</strong> ${tSigma()}·√(1/${turma.length} + ${distancia()}) =
      ${tSigma()}·${n3(Math.sqrt(incerteza(HORAS_NOVAS)))} = ± ${n2(margemDaMedia(HORAS_NOVAS))}.
    </li>
    <li>
      <strong>Predição:</strong> ${tSigma()}·√(1 + ${formatar(incerteza(HORAS_NOVAS), 4)}) =
      ${tSigma()}·${n3(Math.sqrt(1 + incerteza(HORAS_NOVAS)))} = ± ${n2(margemDaPredicao(HORAS_NOVAS))}.
    </li>
  </ul>
  ${figuraIntervalos()}
  <p class="destaque">
    Se a pergunta é sobre uma casa ou uma loja em particular, o intervalo honesto é o de predição. Em modelos não
    lineares, quem faz esse papel é a regressão quantílica ou a predição conforme.
  </p>

  <h2>Diagnóstico: as premissas no gráfico de resíduos</h2>
  <p>
    Depois de ajustar, desenhe os resíduos contra os valores previstos. É o exame de rotina da regressão. Se o modelo
    pegou tudo o que é sistemático, sobra uma nuvem sem forma em volta do zero.
  </p>
  ${figuraResiduos()}
  <table class="tabela">
    <thead>
      <tr>
        <th>Premissa</th>
        <th>Sintoma</th>
        <th>O que fazer</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>Linearidade</td>
        <td>Os resíduos formam uma curva (U ou ∩).</td>
        <td>Crie termos como x² e log(x), splines ou interações.</td>
      </tr>
      <tr>
        <td>Variância constante</td>
        <td>Os resíduos formam um funil.</td>
        <td>
          Modele log(y), use erros padrão robustos (<code>cov_type='HC3'</code> no statsmodels) ou mínimos quadrados
          ponderados.
        </td>
      </tr>
      <tr>
        <td>Independência</td>
        <td>Na ordem do tempo, cada resíduo se parece com os vizinhos.</td>
        <td>Crie features de defasagem, use modelos de séries temporais e valide no tempo.</td>
      </tr>
      <tr>
        <td>Normalidade</td>
        <td>
          O <a href="#/estatistica/distribuicao-normal/teoria">gráfico QQ</a> sai torto.
        </td>
        <td>Para prever, importa pouco. Com poucos dados, desconfie dos intervalos.</td>
      </tr>
    </tbody>
  </table>
  <p>
    Olhe também os pontos que mandam na reta. <strong>Alavancagem</strong> é estar longe dos outros em x. A
    <strong>distância de Cook</strong> mede quanto os coeficientes mudariam sem aquele ponto. O pior caso junta as duas
    coisas: um x extremo com um y fora do padrão. O tópico de <a href="#/ml/metricas-regressao/teoria">métricas de regressão</a> aprofunda essa análise.
  </p>

  <h2>Transformações: o modelo é linear nos pesos, não em x</h2>
  <p>
    "Linear" quer dizer uma soma de pesos vezes colunas. As colunas podem ser x², log(x) ou x₁·x₂, e as equações normais
    continuam valendo. O que muda é a leitura dos coeficientes:
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Modelo</th>
        <th>Leitura de β</th>
        <th>Exemplo</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>y = α + β·x</td>
        <td>x sobe 1 ⇒ y soma β</td>
        <td>β = 6,2: cada m² soma R$ 6,2 mil.</td>
      </tr>
      <tr>
        <td>log(y) = α + β·x</td>
        <td>x sobe 1 ⇒ y é multiplicado por e<sup>β</sup></td>
        <td>β = 0,08: cada ano de experiência dá e<sup>0,08</sup> − 1 = +8,3% de salário.</td>
      </tr>
      <tr>
        <td>log(y) = α + β·log(x)</td>
        <td>x sobe 1% ⇒ y sobe cerca de β% (elasticidade)</td>
        <td>β = −1,5: preço 1% maior, vendas cerca de 1,5% menores.</td>
      </tr>
      <tr>
        <td>y = α + β₁·x + β₂·x²</td>
        <td>O efeito de x depende de x: β₁ + 2·β₂·x</td>
        <td>Anúncios: cada real a mais rende menos que o anterior.</td>
      </tr>
    </tbody>
  </table>
  <p>
    Modelar log(y) costuma resolver o funil e a assimetria de preços e rendas. Na volta, há um detalhe: e elevado à
    previsão estima a <strong>mediana</strong> de y, que fica abaixo da média, <a href="#/ml/metricas-regressao/teoria">às
    vezes muito</a>.
    <code>TransformedTargetRegressor(func=np.log1p, inverse_func=np.expm1)</code> faz a ida e a volta por você.
  </p>

  <h2>Regularização: Ridge, Lasso e Elastic Net</h2>
  <p>
    Com muitas features, ou features parecidas, os pesos ficam grandes e instáveis. A regularização soma ao erro uma
    penalidade pelo tamanho dos pesos, nunca pelo do intercepto. O λ diz quanto a penalidade pesa:
  </p>
  <div class="formula">
    Ridge (L2): ‖y − X·w‖² + λ·Σwⱼ²<br>⇒ w = (XᵀX + λ·I)⁻¹·Xᵀy<br>Lasso (L1): ‖y − X·w‖² + λ·Σ|wⱼ|,<br>sem fórmula fechada<br>Elastic
    Net: uma mistura das duas
  </div>
  <ul>
    <li>
      <strong>Ridge</strong> encolhe todos os pesos sem zerar nenhum. Somar λ à diagonal também garante que
      XᵀX + λI tenha inversa, mesmo com colinearidade perfeita ou mais features que exemplos.
    </li>
    <li>
      <strong>Lasso</strong> leva os pesos a exatamente zero, um a um, conforme λ cresce. Ele seleciona features.
    </li>
    <li><strong>Elastic Net</strong> zera como o Lasso e lida melhor com grupos de features correlacionadas.</li>
  </ul>
  ${figuraRegularizacao()}
  <p>
    Padronize as features antes, ou a penalidade vai depender da unidade de cada uma. No scikit-learn, λ se chama
    <code>alpha</code> (nada a ver com o intercepto α): <code>Ridge(alpha=1.0)</code>, <code>Lasso(alpha=0.1)</code>. O
    <code>Lasso</code> divide a
    soma dos quadrados por 2n, e por isso, nele, <code>alpha</code> = λ ÷ 2n. Escolha-o por validação cruzada,
    com <code>RidgeCV</code>, <code>LassoCV</code> ou <code>ElasticNetCV</code>.
  </p>
  <p>
    Na leitura bayesiana, a penalidade é o que se supõe dos pesos antes de ver os dados: uma distribuição normal no Ridge e
    uma de Laplace no Lasso. O tópico de <a href="#/ml/overfitting/teoria">overfitting</a>, em que λ aparece como α, mostra por
    que aceitar esse viés pode baixar o erro em dados novos.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>O caminho completo, com uma feature categórica:</p>
  ${codigo(py`
    import pandas as pd
    from sklearn.linear_model import LinearRegression
    from sklearn.metrics import mean_squared_error, r2_score
    from sklearn.model_selection import train_test_split

    # df: temperatura, promocao, dia_semana (texto) e o alvo, faturamento
    df = pd.get_dummies(df, columns=['dia_semana'], drop_first=True)
    X = df.drop(columns='faturamento')
    y = df['faturamento']
    X_treino, X_teste, y_treino, y_teste = train_test_split(
        X, y, test_size=0.2, random_state=42)

    modelo = LinearRegression().fit(X_treino, y_treino)
    pred = modelo.predict(X_teste)

    print(modelo.coef_, modelo.intercept_)
    print(f'RMSE: {mean_squared_error(y_teste, pred) ** 0.5:.2f}')
    print(f'R²: {r2_score(y_teste, pred):.2f}')
    print(pd.Series(modelo.coef_, index=X.columns).sort_values())
  `)}
  <p>Com regularização e com o alvo em log:</p>
  ${codigo(py`
    import numpy as np
    from sklearn.compose import TransformedTargetRegressor
    from sklearn.linear_model import LassoCV, LinearRegression, RidgeCV
    from sklearn.pipeline import make_pipeline
    from sklearn.preprocessing import StandardScaler

    ridge = make_pipeline(StandardScaler(), RidgeCV(alphas=np.logspace(-3, 3, 30)))
    ridge.fit(X_treino, y_treino)

    lasso = make_pipeline(StandardScaler(), LassoCV(cv=5))
    lasso.fit(X_treino, y_treino)
    print('features com peso:', (lasso[-1].coef_ != 0).sum())

    em_log = TransformedTargetRegressor(
        LinearRegression(), func=np.log1p, inverse_func=np.expm1)
    em_log.fit(X_treino, y_treino)
  `)}
  <p>
    Para a tabela de inferência, os intervalos e o VIF, use o statsmodels. Ele não está disponível nos exercícios deste
    curso; rode no seu computador:
  </p>
  ${codigo(py`
    import statsmodels.api as sm
    from statsmodels.stats.outliers_influence import variance_inflation_factor

    X = sm.add_constant(casas[['area', 'quartos']])
    modelo = sm.OLS(casas['preco'], X).fit()
    print(modelo.summary())

    # mean, mean_ci_lower, mean_ci_upper: a média; obs_ci_lower, obs_ci_upper: a predição
    print(modelo.get_prediction(X.head()).summary_frame(alpha=0.05))

    for i, nome in enumerate(X.columns[1:], start=1):
        print(nome, variance_inflation_factor(X.values, i))
  `)}

  <h2>Para ir além</h2>
  <p>Os livros estão na lista de leituras, logo abaixo.</p>
  <ul>
    <li>
      <strong>Teorema de Gauss-Markov:</strong> entre os estimadores lineares e sem viés, o de mínimos quadrados é o de
      menor variância. A regularização aceita um pouco de viés em troca de muito menos variância.
      <em>The Elements of Statistical Learning</em>, seção 3.2.2.
    </li>
    <li>
      <strong>QR e SVD:</strong> a regressão múltipla como uma sequência de regressões simples (Gram-Schmidt) e o Ridge
      visto pela SVD. <em>The Elements of Statistical Learning</em>, seções 3.2.3 e 3.4.1.
    </li>
    <li>
      <strong>Regressão bayesiana:</strong> em vez de um w, uma distribuição de w, da qual o intervalo de predição sai
      naturalmente. <em>Pattern Recognition and Machine Learning</em>, seção 3.3.
    </li>
    <li>
      <strong>Viés e variância:</strong> a decomposição do erro que explica por que regularizar ajuda.
      <em>Pattern Recognition and Machine Learning</em>, seção 3.2.
    </li>
    <li>
      <strong>Outras regressões:</strong> mínimos quadrados ponderados e generalizados, regressão quantílica e regressão
      sobre componentes (PCR e PLS). Comece por <em>An Introduction to Statistical Learning</em>, seções 3.3.3 e 6.3.
    </li>
  </ul>
`;
