/*
 * Builds the HTML of a lesson on the normal distribution, from intuition through tails, logarithms
 * and control charts to a worked example. Measured numbers come from the guided project's
 * `medidas`, join a few constants kept here, and pass through the formatting helpers on their way
 * into the prose and the tail table. The figures arrive as fragments from their own module, and
 * the Python sample goes through `codigo`. The constants are evaluated once, when the module
 * loads, while the markup is assembled on each call of `teoria`. Only interpolated values follow
 * the project; figures typed into the sentences have to be kept in step by hand.
 */
import { comSinal, formatar, n1, n2, p1, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/distribuicao-normal';
import { figuraAlturas, figuraCobertura, figuraPadronizacao, figuraQQ, figuraRegra } from './figuras';

/**
 * Runs at module load, so `medidas` must already be initialised by then; an import cycle with the
 * project would fail here, before `teoria` is called. The shapes matter below: `assimetria` is
 * read with the keys 1, 5, 30 and 200, the repairs per day named in the text, and `quantisDaT3` is
 * ordered, the 0.1% quantile first and the 99.9% one second. `alemDeTres` must hold fractions, not
 * percentages, because the tail table divides them by 0.0027: the entry 0.011725 gives 4.34, shown
 * with one decimal as 4.3 times the normal's promise.
 */
const { carta, assimetria, alemDeTres, alarmesPorDia, quantisDaT3, reparos } = medidas;

/** A fração de uma normal além de três desvios. */
const ALEM_DE_TRES = 0.0027;

/**
 * A mesma fração com outros ruídos. A normal e a t com 3 graus são as 200.000 leituras da etapa 5 do projeto; as
 * outras duas são exatas: 2 × `t.sf(3 × √(5/3), 5)` e a cauda da log-normal com σ = 1.
 */
const caudas: [ruido: string, fracao: number][] = [
  ['Normal', alemDeTres.normal],
  ['t com 5 graus de liberdade', 0.011725],
  ['t com 3 graus de liberdade', alemDeTres.t3],
  ['Log-normal', 0.018048],
];

/**
 * Em que fração de 8.000 amostras de 30 tempos de reparo o intervalo de 95% contém a média: 999 reamostras de cada uma,
 * sorteadas com `np.random.default_rng(1)`.
 */
const coberturaDoBootstrap = { t: 0.922, percentis: 0.875 };

/**
 * Em que fração das vezes o Shapiro-Wilk rejeita a normal, conforme o número de observações: a etapa 7 do projeto com
 * 10.000 amostras de cada tamanho, sorteadas nesta ordem com `np.random.default_rng(0)`.
 */
const rejeita = { 50: 0.154, 500: 0.656, 4000: 1 };

/**
 * The results in the Python comments are typed by hand, so changing an array means recomputing
 * them. Income averages 5000, with squared deviations 0, 1500², 1500² and 0; divided by 4 they
 * give 1,125,000, whose root is 1060.66. Age averages 40, and 248 ÷ 4 = 62 gives 7.87. The test
 * row becomes 3000 ÷ 1060.66 = 2.82 and −15 ÷ 7.87 = −1.90. The last line reproduces the scaler
 * only because numpy's `std` also divides by n by default; with `ddof=1` the income deviation
 * would be 1224.74 and the two outputs would no longer agree.
 */
const PADRONIZAR_EM_PYTHON = py`
  import math

  import numpy as np
  from sklearn.preprocessing import StandardScaler


  def phi(z):
      return 0.5 * (1 + math.erf(z / math.sqrt(2)))


  print(phi(2) - phi(0))  # 0.4772…: entre a média e dois desvios acima
  # No seu computador, com o scipy, P(X ≤ 185):
  # scipy.stats.norm.cdf(185, loc=170, scale=7.5)

  # renda e idade
  treino = np.array([[5000, 40], [6500, 30], [3500, 52], [5000, 38]])
  teste = np.array([[8000, 25]])

  scaler = StandardScaler().fit(treino)  # aprende só com o treino
  print(scaler.mean_)             # [5000. 40.]
  print(scaler.scale_)            # [1060.66… 7.87…], os desvios populacionais
  print(scaler.transform(teste))  # [[2.82… -1.90…]]; no teste, um z pode até passar de 3

  # A mesma conta à mão
  print((teste - treino.mean(axis=0)) / treino.std(axis=0))
`;

/**
 * A function, so the figures and tables are built when the lesson is requested, not on import. In
 * the tail table, fractions below 0.01 get two decimals and the others one: 0.0027 reads as 0.27%
 * instead of rounding to 0.3%, while 0.011725 reads as 1.2%. Several sentences mix interpolated
 * and typed numbers, such as the exact skewness 6.18 beside the simulated one, or 1.38% and 5.1
 * times (0.0138 ÷ 0.0027) under the table. If the project's sample sizes or parameters change, the
 * surrounding words, like 200,000 readings or 5,000 repairs, must change with them.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Meça a altura de mil adultos. Muitos ficam perto do meio, poucos ficam nas pontas, e o histograma parece um sino. O
    erro de um sensor, as notas de uma prova com muitos alunos e o peso de um produto que sai da fábrica têm mais ou
    menos a mesma forma. A curva desse sino é a <strong>distribuição normal</strong>, ou gaussiana. Dois números a
    definem:
  </p>
  <ul>
    <li>
      <strong>A média μ</strong> diz onde fica o pico. A curva é simétrica: a média, a mediana e a moda são o mesmo
      valor.
    </li>
    <li><strong>O desvio padrão σ</strong> diz a largura do sino.</li>
  </ul>
  <p>
    O <strong>z-score</strong> põe qualquer valor na régua da normal. Ele conta a quantos desvios da média o valor está:
    positivo acima dela, negativo abaixo. É o mesmo z com que se padronizam as features de um modelo.
  </p>

  <h2>Intuição</h2>
  <p>
    Uma pessoa de 185 cm é muito alta? Depende da cidade. Se a média é 170 e o desvio, 7,5, ela está 15 cm acima, ou
    dois desvios: z = 2. A conta e o caminho de volta:
  </p>
  <div class="formula">z = (x − μ) ÷ σ<br />x = μ + z × σ</div>
  <p>
    Trocar x por z transforma qualquer normal na <strong>normal padrão</strong>, de média 0 e desvio 1. Basta então
    conhecer as áreas de uma curva só, porque a área sob ela é probabilidade. As três mais famosas formam a regra
    68-95-99,7:
  </p>
  ${figuraRegra()}
  <p>
    A área à esquerda de z se escreve Φ(z) e se lê "fi de z". Com ela se calcula a chance de qualquer intervalo:
  </p>
  <div class="formula">
    P(X ≤ x) = Φ(z)<br />P(a ≤ X ≤ b) = Φ(z_b) − Φ(z_a)<br />P(X &gt; x) = 1 − Φ(z)
  </div>
  <p>
    Quatro valores que vale guardar: Φ(0) = 0,5, Φ(1) ≈ 0,841, Φ(1,96) ≈ 0,975 e Φ(2) ≈ 0,977. Para os outros, o Python
    basta, sem nenhuma biblioteca: Φ(z) = 0,5 × (1 + erf(z ÷ √2)), com <code>math.erf</code>.
  </p>

  <h2>Quando usar</h2>
  <p>Em machine learning, a normal e o z-score aparecem em quatro lugares:</p>
  <ul>
    <li>
      <strong>Padronização:</strong> o <code>StandardScaler</code> troca cada valor pelo z dele na coluna. Assim, colunas
      de escalas diferentes pesam o mesmo em modelos sensíveis à escala: KNN, SVM, regressão regularizada, redes neurais
      e PCA.
    </li>
    <li>
      <strong>Outliers e anomalias:</strong> a regra |z| &gt; 3 supõe dados mais ou menos normais. Com uma cauda longa à
      direita, tire antes o log. A regra do IQR, da lição de
      <a href="#/estatistica/estatistica-descritiva/teoria">estatística descritiva</a>, também precisa dele: nos tempos
      de reparo que você verá adiante, ela marcaria 7,8% dos valores, todos bons. No log deles, só 0,7%.
    </li>
    <li>
      <strong>Erros e ruído:</strong> com poucos dados, os intervalos de confiança dos coeficientes de uma regressão
      linear supõem erros normais. Um histograma dos resíduos mostra logo se é o caso.
    </li>
    <li>
      <strong>Inicialização e simulação:</strong> os pesos iniciais de uma rede e muitos dados sintéticos são sorteados
      de uma normal, com <code>np.random.default_rng().normal(media, desvio, n)</code>.
    </li>
  </ul>
  ${figuraPadronizacao()}
  <p class="destaque">
    <strong>Quase nenhum modelo precisa de dados normais.</strong> Árvores, random forests e boosting ignoram a forma das
    features, e a regressão linear não exige features normais. O que ajuda é encurtar com <code>np.log1p</code> a cauda
    das colunas muito assimétricas, nos modelos lineares e nos de distância, e padronizar quando a escala importa.
  </p>

  <h2>Por que a normal aparece tanto: o teorema central do limite</h2>
  <p>
    Jogue um dado: as seis faces têm a mesma chance, e não há sino nenhum. Some dez dados: o total quase sempre cai perto
    de 35, e o histograma dos totais já é um sino. O <strong>teorema central do limite</strong> diz que isso é geral. A
    soma ou a média de muitos valores independentes se aproxima de uma normal, venham eles de que distribuição vierem,
    desde que a variância seja finita. O desvio da média é σ ÷ √n, e se chama <strong>erro padrão</strong>.
  </p>
  <p>
    Por isso uma medida que soma muitas causas pequenas, como a altura, tende à normal. E é o que sustenta
    os <a href="#/estatistica/amostragem-intervalos/teoria">intervalos de confiança</a> e os
    <a href="#/estatistica/testes-hipotese-ab/teoria">testes A/B</a>.
  </p>
  <p>
    Na prática, a pergunta é com que rapidez. No projeto guiado, os tempos de reparo de uma oficina têm uma cauda longa
    à direita. Simulamos 20.000 dias e medimos a assimetria da média diária, que numa normal seria 0. Com 1 reparo por
    dia, ela deu ${n2(assimetria[1])} (a exata é 6,18: numa cauda longa, a estimativa oscila muito); com 5,
    ${n2(assimetria[5])}; com 30, ainda <strong>${n2(assimetria[30])}</strong>; com 200, ${n2(assimetria[200])}. O erro
    da aproximação cai com √n, mas começa tanto maior quanto mais assimétricos são os dados (é o teorema de
    Berry-Esseen).
  </p>
  <p>
    Isso estraga os intervalos. O de 95%, média ± 1,96 erro padrão, deveria conter a média verdadeira em 95 de cada 100
    amostras:
  </p>
  ${figuraCobertura()}
  <p>
    Receita por cliente, valor de compra e tempo no site quase sempre têm cauda longa. O remédio é uma amostra muito
    maior, ou o <strong>bootstrap-t</strong>, uma variante do
    <a href="#/estatistica/amostragem-intervalos">bootstrap</a> que corrige a assimetria. Em cada reamostra, calcule t =
    (média dela − média da amostra) ÷ erro padrão dela. Os percentis 2,5 e 97,5 desses t tomam o lugar do ±1,96,
    trocados. Com a média e o erro padrão da amostra, o intervalo fica:
  </p>
  <div class="formula">
    de média − t<sub>97,5%</sub> × erro padrão<br />
    até média − t<sub>2,5%</sub> × erro padrão
  </div>
  <p>
    O t<sub>2,5%</sub> é negativo. Numa cauda longa à direita, ele fica bem abaixo de −1,96, e o limite de cima sobe.
  </p>
  <p>
    Com 30 reparos, o bootstrap-t leva a cobertura a ${p1(coberturaDoBootstrap.t)}. O bootstrap comum, dos percentis, não
    ajuda: fica em ${p1(coberturaDoBootstrap.percentis)}. E tirar o log responde a outra pergunta: o intervalo passa a ser o
    da mediana. O artigo de Tim Hesterberg, nas referências, traz casos reais em que nem 5.000 observações bastam.
  </p>

  <h2>Caudas: quando |z| &gt; 3 não é raro</h2>
  <p>
    A regra 68-95-99,7 é uma propriedade da normal, e não dos seus dados. A normal promete que só 0,27% dos valores
    passam de três desvios. A tabela a compara com ruídos de cauda mais pesada. A <strong>t de Student</strong> é um sino de
    caudas mais grossas, tanto mais quanto menor o seu parâmetro, os <em>graus de liberdade</em>.
  </p>
  <table>
    <tr>
      <th>Ruído</th>
      <th>Fração com |z| &gt; 3</th>
      <th>Vezes a promessa da normal</th>
    </tr>
    ${caudas.map(
      ([ruido, fracao]) => html`
        <tr>
          <td>${ruido}</td>
          <td>${porcento(fracao, fracao < 0.01 ? 2 : 1)}</td>
          <td>${formatar(fracao / ALEM_DE_TRES, 1)}</td>
        </tr>
      `,
    )}
  </table>
  <p>
    As frações da normal e da t com 3 graus são as das 200.000 leituras do projeto. As outras duas são exatas. A exata da
    t com 3 graus é 1,38%, ou 5,1 vezes a promessa.
  </p>
  <p>
    Parece pouco, até virar alarme. Num sensor lido a cada minuto, a regra |z| &gt; 3 daria uns ${alarmesPorDia.normal}
    alarmes falsos por dia com ruído normal e uns ${alarmesPorDia.t3} com a t de 3 graus. Antes de usar o z como alarme,
    olhe a cauda de verdade, com o gráfico da próxima seção. Ou use limites robustos, tirados dos próprios dados, como
    em <a href="#/ml/deteccao-anomalias">Detecção de anomalias</a>.
  </p>

  <h2>O gráfico QQ</h2>
  <p>
    A normal costuma falhar nas caudas, e é ali que o histograma quase não tem barras para mostrar. O
    <strong>gráfico QQ</strong> (quantil contra quantil) olha justamente para elas. Ele ordena os dados padronizados e põe
    cada um contra o valor que a normal teria naquela posição:
  </p>
  ${figuraQQ()}
  <ul>
    <li><strong>Pontos sobre a reta:</strong> a normal serve.</li>
    <li><strong>Um S, com as duas pontas escapando:</strong> cauda pesada.</li>
    <li><strong>Uma curva para um lado só:</strong> assimetria.</li>
    <li><strong>Degraus:</strong> valores arredondados ou repetidos.</li>
  </ul>
  <p>
    No projeto, os quantis 0,1% e 99,9% do ruído de cauda pesada são ${comSinal(quantisDaT3[0], 1)} e
    ${comSinal(quantisDaT3[1], 1)}. Na normal, seriam ±3,09. Para desenhar o gráfico, use
    <code>scipy.stats.probplot</code>.
  </p>

  <h2>Testes de normalidade respondem à pergunta errada</h2>
  <p>
    O teste de Shapiro-Wilk, de 1965, pergunta se dá para provar que os dados não são normais. A resposta depende da
    forma dos dados e também do tamanho da amostra. Os dados da etapa 7 do projeto são quase normais (uma t com 10 graus de
    liberdade). Em 10.000 sorteios de cada tamanho, o teste rejeita a normal em ${porcento(rejeita[50])} das amostras de 50
    observações, em ${porcento(rejeita[500])} das de 500 e em ${porcento(rejeita[4000])} das de 4.000.
  </p>
  <p>
    Com poucos dados, o teste deixa passar desvios que importam. Com muitos, condena os que não importam. A pergunta útil é
    outra: <strong>a normal é boa o bastante para o que vou fazer?</strong> Quem responde é o gráfico QQ, ou uma simulação
    como as desta lição.
  </p>

  <h2>Log-normal: quando os fatores se multiplicam</h2>
  <p>
    Um reparo demora o dobro se a peça está em falta, e o dobro de novo se o defeito é raro. Os fatores se multiplicam, e
    não se somam. O logaritmo troca uma coisa pela outra: log(a × b × c) = log a + log b + log c. E somas de muitos fatores
    tendem à normal.
  </p>
  <p>
    Por isso o logaritmo de tempos de reparo, rendas, preços e tamanhos de arquivo é muitas vezes normal. Dados assim
    seguem a <strong>log-normal</strong>. No projeto, a assimetria de 5.000 tempos deu ${n2(reparos.assimetria)}, e a do
    logaritmo deles, ${comSinal(reparos.noLog)}.
  </p>
  <p>
    O cuidado é na volta. Se o logaritmo tem média μ e desvio σ, então e^μ é a <em>mediana</em> dos dados. A média é
    e^(μ + σ²/2).
  </p>
  <p>
    <strong>Na mão:</strong> com μ = ln 45 e σ = 1, a mediana é 45 minutos. A média é 45 × e^0,5 = 45 × 1,649 =
    <strong>74,2 minutos</strong>, 65% maior. Nos 5.000 reparos do projeto, e^μ dá ${n1(reparos.voltaMediana)} (a
    mediana é ${n1(reparos.mediana)}), e e^(μ + σ²/2) dá ${n1(reparos.voltaMedia)} (a média é ${n1(reparos.media)}).
  </p>
  <p>
    O mesmo vale para um modelo treinado no log: desfeita com <code>exp()</code>, a previsão dele é a da mediana. Se você
    vai somar previsões, para um estoque ou um orçamento, corrija-as antes. A correção, chamada de <em>smearing</em>, está
    em <a href="#/ml/metricas-regressao">Métricas de regressão</a>.
  </p>

  <h2>A normal na fábrica: a carta de controle</h2>
  <p>
    Uma máquina enche pacotes com média de 1.003 g e desvio de 4 g. De hora em hora, alguém pesa 5 pacotes e tira a
    média. É o teorema central do limite em serviço: essa média varia menos que um pacote, com desvio σ ÷ √5, e segue a
    normal ainda mais de perto. A <strong>carta de Shewhart</strong> dá o alarme quando a média sai de μ ± 3σ ÷ √5, que
    aqui vai de ${n2(carta.de)} g a ${n2(carta.ate)} g. No projeto:
  </p>
  <ul>
    <li>com a máquina regulada, houve alarme falso em ${porcento(carta.falsos, 2)} das horas, como a normal prevê;</li>
    <li>
      com a máquina desregulada, em 1.008 g, houve alarme em ${p1(carta.desregulada)} das horas: um aviso a cada
      ${n1(carta.horasAteOAlarme)} horas, em média.
    </li>
  </ul>
  <p>
    Por que 5 pacotes, e não 1? O desvio da média é √5 ≈ 2,2 vezes menor que o de um pacote, e o mesmo deslocamento
    aparece muito antes.
  </p>

  <h2>Qual caminho seguir, por perguntas</h2>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Se sim</th>
      <th>Se não</th>
    </tr>
    <tr>
      <td>1. Você precisa de um intervalo ou de um teste para a média?</td>
      <td>Com dados assimétricos, use uma amostra bem maior que 30, ou o bootstrap-t. Não tire o log.</td>
      <td>Vá para a 2.</td>
    </tr>
    <tr>
      <td>2. O gráfico QQ segue a reta, inclusive nas pontas?</td>
      <td>A normal serve para z e limites.</td>
      <td>Vá para a 3.</td>
    </tr>
    <tr>
      <td>3. Ele se curva para um lado só (cauda à direita)?</td>
      <td>Tente o log. Se o log ficar na reta, trabalhe com ele e tome cuidado na volta.</td>
      <td>Vá para a 4.</td>
    </tr>
    <tr>
      <td>4. As duas pontas escapam (cauda pesada)?</td>
      <td>Use limites empíricos ou robustos (percentis, mediana e MAD), e não o z.</td>
      <td>Use os percentis dos próprios dados.</td>
    </tr>
  </table>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Dois números descrevem a distribuição inteira.</li>
        <li>O z-score compara valores de escalas diferentes.</li>
        <li>A regra 68-95-99,7 diz na hora o que é raro.</li>
        <li>Somas e médias de muitos valores tendem à normal.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Muitos dados reais não são normais: renda, tempo de espera, contagens.</li>
        <li>Outliers puxam a média e o desvio, e o z-score vai junto.</li>
        <li>Com cauda pesada, ela subestima os eventos extremos.</li>
        <li>Quem a supõe sem olhar o histograma tira conclusões erradas.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    A altura dos adultos de uma cidade segue uma normal de média <strong>170 cm</strong> e desvio
    <strong>7,5 cm</strong>. As contas que vamos usar:
  </p>
  <div class="formula">z = (x − μ) ÷ σ<br />P(a ≤ X ≤ b) = Φ(z_b) − Φ(z_a)</div>
  <ol>
    <li>
      O z de quem tem 185 cm é (185 − 170) ÷ 7,5 = 15 ÷ 7,5 = <strong>2</strong>: dois desvios acima da média.
    </li>
    <li>O z de quem tem 160 cm é −10 ÷ 7,5 ≈ <strong>−1,33</strong>.</li>
    <li>
      Entre 170 e 185 cm estão Φ(2) − Φ(0) = 0,9772 − 0,5 = 0,4772, ou <strong>47,7%</strong> das pessoas.
    </li>
    <li>Acima de 185 cm estão 1 − Φ(2) = 0,0228, ou <strong>2,3%</strong>.</li>
    <li>
      E o caminho de volta: que altura deixa 97,5% das pessoas abaixo dela? O z é 1,96, e x = 170 + 1,96 × 7,5 =
      <strong>184,7 cm</strong>.
    </li>
  </ol>
  ${figuraAlturas()}
  <p>
    <strong>O mesmo z na padronização:</strong> numa base de clientes, a renda tem média R$ 5.000 e desvio R$ 1.500, e a
    idade tem média 40 anos e desvio 10. Um cliente de 30 anos ganha R$ 6.500. Para o modelo, ele vira z_renda = (6500 −
    5000) ÷ 1500 = 1 e z_idade = (30 − 40) ÷ 10 = −1: um desvio acima numa coluna, um abaixo na outra.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    O <code>StandardScaler</code> aprende a média e o desvio populacional (o que divide por n) de cada coluna
    <strong>só no treino</strong>, e aplica o mesmo z ao teste. As probabilidades da normal vêm de
    <code>scipy.stats</code> no seu computador e de <code>math.erf</code> nos exercícios daqui.
  </p>
  ${codigo(PADRONIZAR_EM_PYTHON)}
  <p class="destaque">
    Ajuste o <code>StandardScaler</code> só com o treino, de preferência dentro de um <code>Pipeline</code>. Um scaler que
    viu o teste leva informação dele para o treino, e a avaliação deixa de ser honesta.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Teorema central do limite:</strong> o capítulo 5 de <em>All of Statistics</em>, de Larry Wasserman, e os
      capítulos 4 e 5 do <em>OpenIntro Statistics</em>, livro gratuito que está nas referências.
    </li>
    <li><strong>O mito do n = 30:</strong> o artigo de Hesterberg (2015) sobre bootstrap, nas referências.</li>
    <li>
      <strong>Testes de normalidade:</strong> o artigo de Shapiro e Wilk e o manual do NIST, com o gráfico QQ, os dois nas
      referências.
    </li>
    <li>
      <strong>Controle estatístico de processo:</strong> <em>Introduction to Statistical Quality Control</em>, de Douglas
      Montgomery, cobre as cartas de controle, a capacidade do processo e o tamanho dos subgrupos.
    </li>
  </ul>
`;
