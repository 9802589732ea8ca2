/*
 * Builds the HTML of a lesson on practical Bayesian statistics: grid approximation, an A/B test,
 * ROPE, priors, peeking and shrinkage. The figures that describe the simulated project come from
 * medidas, while the three-rate table is worked out here once, when the module loads. Calling
 * teoria then formats both sets of numbers into the text, calls the two figure functions at their
 * places in the page, and passes the Python sample to codigo for display. Nothing here changes
 * after loading, so repeated calls read the same numbers. Much of the prose states conclusions
 * about those numbers in fixed words, so a change in the measurements can leave a sentence untrue.
 */
import { comSinal, formatar, porcento } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/bayesiana-pratica';
import { figuraNovidade, figuraPrioris } from './figuras';

/**
 * The units differ between these values, and the template relies on that. chanceDeB and the parts
 * of rope are fractions from 0 to 1, so a difference such as 0.96 − 0.80 is multiplied by 100 to
 * be shown as 16 points. The losses in perda are printed as they come and called percentage
 * points, so they must not be scaled again. ganhoRelativo is a pair of fractions, lower end first.
 * segmentos.negativos holds the count before shrinkage and then the count after it, and
 * segmentos.peso must stay between 0 and 1 because 1 − peso is shown as the share of the overall
 * mean.
 */
const { chanceDeB, ganhoRelativo, perda, rope, testesAA, segmentos } = medidas;

/** A conta à mão: 2 conversões em 10 visitas, com três taxas possíveis. */
const taxas = [0.1, 0.2, 0.3].map((taxa) => ({ taxa, verossimilhanca: taxa ** 2 * (1 - taxa) ** 8 }));
/**
 * Normalising constant of the hand calculation. The likelihoods are 0.1² × 0.9⁸ ≈ 0.004305, 0.2² ×
 * 0.8⁸ ≈ 0.006711 and 0.3² × 0.7⁸ ≈ 0.005188, which add up to about 0.016204. Dividing by it gives
 * 0.266, 0.414 and 0.320, which sum to 1. The prior of 1/3 is left out because it would multiply
 * both the numerator and this sum, and so cancel. With unequal priors, each likelihood would have
 * to be weighted before the sum. The sum is above zero because the rates lie strictly between 0
 * and 1; using just 0 and 1 would make it zero and the divisions NaN.
 */
const total = soma(taxas.map((t) => t.verossimilhanca));

/**
 * Takes a fraction, not a percentage: 0.123 becomes 12.3 before comSinal formats it, and the
 * percent sign is added at the end. It serves the two ends of the relative gain interval, where
 * the sign matters because an end below zero means B may be worse than A. The weekly and final
 * gains further down go straight to comSinal, since they are already in percentage points. Passing
 * those through here would multiply them by 100 and turn points into a relative percentage, which
 * is a different quantity.
 */
const comSinalEmPorcento = (fracao: number) => `${comSinal(100 * fracao, 1)}%`;

/**
 * Text for the reader, not code this module runs, so the results in its comments are typed by
 * hand. They hold for seed 0, 40,000 draws and a drawn before b, since both take numbers from the
 * same generator; changing any of these means running it again. The Beta parameters are 1 plus
 * successes and 1 plus failures: 236 conversions in 4,000 visits leave 3,764 failures, hence
 * Beta(237, 3765). The loss printed is a fraction, so 8.17e-05 is about 0.008 percentage points.
 * The PyMC part repeats the same counts and the same uniform priors, and must change together with
 * the first part.
 */
const BAYES_EM_PYTHON = py`
  import numpy as np
  from scipy import stats
  from sklearn.linear_model import BayesianRidge

  # 1. O teste A/B com duas Betas
  r = np.random.default_rng(0)
  a = r.beta(1 + 200, 1 + 3800, 40_000)
  b = r.beta(1 + 236, 1 + 3764, 40_000)
  print((b > a).mean())                        # 0.9598: P(B > A)
  print(np.maximum(a - b, 0).mean())           # 8.17…e-05: a perda de escolher B
  print(stats.beta(237, 3765).interval(0.95))  # 0.0521… a 0.0667…: a taxa de B

  # 2. Uma regressão que diz o quanto duvida de cada previsão
  horas = np.array([[1], [2], [3], [4], [5], [6]])
  notas = np.array([3.1, 4.2, 4.9, 6.3, 6.8, 8.1])
  modelo = BayesianRidge().fit(horas, notas)
  media, desvio = modelo.predict([[4.5], [12]], return_std=True)
  print(media)   # [ 6.54… 13.85…]
  print(desvio)  # [0.26… 0.55…]: longe dos dados, a dúvida dobra

  # 3. O mesmo teste no PyMC, que se instala no seu computador: pip install pymc
  import arviz as az
  import pymc as pm

  with pm.Model():
      taxa_a = pm.Beta('taxa_a', 1, 1)
      taxa_b = pm.Beta('taxa_b', 1, 1)
      pm.Binomial('conv_a', n=4000, p=taxa_a, observed=200)
      pm.Binomial('conv_b', n=4000, p=taxa_b, observed=236)
      pm.Deterministic('diferenca', taxa_b - taxa_a)
      sorteios = pm.sample(2000, chains=4)

  print(az.summary(sorteios))  # médias, intervalos e os diagnósticos r_hat e ess
`;

/**
 * Returns the page from top to bottom, with figuraPrioris and figuraNovidade called as the
 * template is evaluated. In the three-rate table, the index test writes the full division in the
 * first row and leaves just the result in the others. Sample sizes, the 0.2 point ROPE, the 0.05
 * point loss limit and the 95% rule are fixed text. So are verdicts that depend on measured
 * values: "não significativo" needs a large enough medidas.p, choosing B needs perda.b below 0.05,
 * and the unfinished test needs both rope.vale and rope.equivalente at or below 95%. Check these
 * sentences whenever the measurements change.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Qual é a taxa de conversão da versão nova de um site? Quanto um remédio ajuda? Você tem dados, mas nunca a resposta exata.
    A estatística bayesiana descreve o que não se sabe por uma <strong>distribuição de probabilidade</strong>: que valores são
    possíveis, e quanto se acredita em cada um. Uma análise tem quatro passos:
  </p>
  <ol>
    <li>
      <strong>Priori:</strong> o que se sabia antes dos dados. Por exemplo, que os checkouts desta loja convertem perto de 5%.
    </li>
    <li><strong>Verossimilhança:</strong> quão bem cada valor possível explica os dados.</li>
    <li>
      <strong>Posteriori:</strong> priori × verossimilhança, dividida pela soma para dar 1. É o que se sabe depois dos dados.
    </li>
    <li>
      <strong>Decisão:</strong> a posteriori responde direto. Qual é a chance de B ser melhor? Quanto se perde, em média, se a
      escolha for errada?
    </li>
  </ol>
  <p>
    O teorema e a atualização da Beta estão em <a href="#/estatistica/probabilidade-bayes">Probabilidade e Teorema de Bayes</a>.
    Aqui o assunto é o uso: chegar à posteriori quando não há fórmula, decidir com ela, medir o peso da priori e fugir das
    armadilhas.
  </p>

  <h2>Intuição</h2>
  <div class="formula">posteriori(θ) ∝<br />verossimilhança(dados | θ)<br />× priori(θ)</div>
  <p>
    O θ (teta) é o que não se sabe, e ∝ quer dizer "proporcional a". Faça a conta uma vez à mão. Uma página teve 2 conversões em
    10 visitas. Suponha que a taxa só possa ser 10%, 20% ou 30%, as três igualmente prováveis. A verossimilhança de cada uma é
    θ² × (1 − θ)⁸: duas visitas que converteram, oito que não.
  </p>
  <table>
    <tr>
      <th>Taxa θ</th>
      <th>Priori</th>
      <th>θ² × (1 − θ)⁸</th>
      <th>Posteriori</th>
    </tr>
    ${taxas.map(
      ({ taxa, verossimilhanca }, i) => html`
        <tr>
          <td>${porcento(taxa)}</td>
          <td>1/3</td>
          <td>${formatar(verossimilhanca, 6)}</td>
          <td>
            ${i ? '' : `${formatar(verossimilhanca, 6)} ÷ ${formatar(total, 6)} = `}<strong
              >${formatar(verossimilhanca / total, 3)}</strong
            >
          </td>
        </tr>
      `,
    )}
  </table>
  <p>
    Como a priori é igual nas três, ela sai da conta: basta dividir cada verossimilhança pela soma, ${formatar(total, 6)}. A taxa
    mais provável é 20%. Mas 10% e 30% continuam bem possíveis, porque 10 visitas são poucas.
  </p>
  <p>
    Agora troque as 3 taxas por 3.000. É a mesma conta, e se chama <strong>aproximação por grade</strong>. Na etapa 1 do projeto
    guiado, ela dá a mesma média e o mesmo intervalo que a fórmula da Beta, com diferenças só na quinta casa decimal.
  </p>

  <h2>Três jeitos de chegar à posteriori</h2>
  <table>
    <tr>
      <th>Jeito</th>
      <th>Quando</th>
      <th>Exemplo</th>
    </tr>
    <tr>
      <td>Fórmula, com uma priori conjugada</td>
      <td>Modelos simples, em que priori e dados formam um par conhecido</td>
      <td>Beta + binomial dá Beta; normal + normal dá normal</td>
    </tr>
    <tr>
      <td>Grade</td>
      <td>Um ou dois parâmetros</td>
      <td>A taxa de conversão em 3.000 valores</td>
    </tr>
    <tr>
      <td>Sorteio, por MCMC</td>
      <td>Muitos parâmetros, qualquer modelo</td>
      <td>PyMC ou Stan, com o amostrador NUTS</td>
    </tr>
  </table>
  <p>
    Por que não usar sempre a grade? Com 10 parâmetros e 100 valores para cada um, ela teria 100<sup>10</sup> pontos. O
    <strong>MCMC</strong> só visita os lugares que importam. O mais simples é o <strong>Metropolis</strong>:
  </p>
  <ol>
    <li>do valor atual, proponha um vizinho ao acaso;</li>
    <li>aceite-o com probabilidade min(1, posteriori do vizinho ÷ posteriori do atual). Se não aceitar, fique onde está;</li>
    <li>anote onde você está, e repita.</li>
  </ol>
  <p>
    Subir é sempre aceito, e descer, às vezes. Com muitos passos, os valores anotados se distribuem como a posteriori. E como só a
    razão entre duas posterioris importa, a constante que faria a soma dar 1 nem precisa ser calculada. Um dos aquecimentos do
    laboratório é escrever um Metropolis.
  </p>

  <h2>O teste A/B bayesiano</h2>
  <p>
    O projeto analisa o teste de um checkout, com dados simulados. A versão A teve 200 conversões em 4.000 visitas (5,0%), e a B,
    236 em 4.000 (5,9%). Com uma priori uniforme, as posterioris são Beta(201; 3.801) e Beta(237; 3.765). Sorteie 40 mil taxas de
    cada uma e compare aos pares. Os sorteios respondem a três perguntas. (Um "ponto", daqui em diante, é um ponto percentual.)
  </p>
  <ul>
    <li>
      <strong>Qual é a melhor?</strong> P(B &gt; A) = <strong>${porcento(chanceDeB, 1)}</strong>. Já o teste z bilateral dá p =
      ${formatar(medidas.p, 3)}, não significativo. Os dois não discordam: com priori uniforme (ou plana),
      P(B &gt; A) fica perto de 1 − p ÷ 2.
      O que muda é a pergunta. O gerente quer saber a chance de B ser melhor, e é isso que a posteriori responde.
    </li>
    <li>
      <strong>Quanto ela ganha?</strong> O intervalo de credibilidade de 95% do ganho relativo vai de
      ${comSinalEmPorcento(ganhoRelativo[0])} a ${comSinalEmPorcento(ganhoRelativo[1])}. O ganho muito provavelmente é positivo, mas
      o tamanho dele é muito incerto.
    </li>
    <li>
      <strong>Quanto custa errar?</strong> A <strong>perda esperada</strong> junta a chance de errar e o tamanho do erro. Escolher
      B perde, em média, ${formatar(perda.b, 3)} ponto de conversão. Escolher A perde ${formatar(perda.a, 3)}. Uma regra comum é
      adotar a versão cuja perda fica abaixo de um limite, aqui 0,05 ponto. Ela escolhe B.
    </li>
  </ul>
  <div class="formula">
    perda(B) =<br />E[max(taxa<sub>A</sub> − taxa<sub>B</sub>, 0)]<br />
    perda(A) − perda(B) =<br />E[taxa<sub>B</sub> − taxa<sub>A</sub>]
  </div>
  <p>O E é a média sobre os sorteios. Cenários em que B é mesmo melhor entram na perda de B como zero.</p>

  <h2>ROPE: "melhor" e "melhor o bastante"</h2>
  <p>
    Trocar o checkout custa caro, e o negócio decidiu que um ganho de até 0,2 ponto não paga a troca. A faixa de −0,2 a +0,2 ponto
    é a <strong>região de equivalência prática</strong>, ou ROPE, na sigla em inglês. Ela divide a posteriori
    da diferença em três partes:
  </p>
  <ul>
    <li>B é pior: ${porcento(rope.pior, 1)};</li>
    <li>as duas são equivalentes na prática: ${porcento(rope.equivalente, 1)};</li>
    <li>a troca vale a pena: <strong>${porcento(rope.vale, 1)}</strong>.</li>
  </ul>
  <p>
    Dos ${porcento(chanceDeB)} de chance de B ser melhor, ${formatar(100 * (chanceDeB - rope.vale), 1)} pontos são de "melhor, mas
    não o bastante". Uma regra comum: adote se P(vale a pena) passar de 95%, declare equivalência se P(equivalente) passar de 95%, e
    continue coletando nos outros casos. Por ela, este teste ainda não acabou.
  </p>

  <h2>Quanto a priori pesa</h2>
  <p>
    Até aqui a priori foi uniforme. Refaça a conta com outras três, e também com um teste bem menor:
  </p>
  ${figuraPrioris()}
  <p>
    Uma priori Beta(a, b) vale a + b visitas. Contra 200 visitas de verdade, uma de 10 mil domina. Contra 4.000, uma de 100 não faz
    diferença. Há três jeitos honestos de escolhê-la:
  </p>
  <ul>
    <li>
      <strong>Pelo histórico:</strong> os testes anteriores de checkout converteram entre 4% e 6%. Use a Beta(90; 1.710), centrada
      em 5%: 95% dela fica entre 4% e 6%.
    </li>
    <li>
      <strong>Pouco informativa:</strong> ela só descarta o absurdo, como uma conversão de 80%, e deixa os dados decidirem o resto.
    </li>
    <li>
      <strong>Análise de sensibilidade:</strong> refaça a conta com duas ou três prioris razoáveis. Se a decisão muda, faltam
      dados, e é isso que se deve dizer.
    </li>
  </ul>
  <p>
    Uma priori forte em volta de "nenhuma diferença" freia efeitos grandes demais para ser verdade. Em machine learning, quem faz
    esse papel é a regularização: a regressão ridge é a média da posteriori quando os coeficientes têm uma priori normal.
  </p>

  <h2>Espiar continua custando caro</h2>
  <p>
    Você vai ouvir que um teste bayesiano pode ser olhado a qualquer hora. Para a posteriori, é verdade: a de hoje resume os dados
    de hoje. Para uma regra de decisão repetida todo dia, não é. O projeto simula 3.000 testes A/A, em que as duas versões são
    idênticas, e declara um vencedor quando P(B &gt; A) passa de 95% ou cai abaixo de 5%:
  </p>
  <table>
    <tr>
      <th>Quando olhar</th>
      <th>Testes A/A com "vencedor"</th>
    </tr>
    <tr>
      <td>Só no fim (dia 20)</td>
      <td>${porcento(testesAA.noFim, 1)}</td>
    </tr>
    <tr>
      <td>Todo dia, parando no primeiro sinal</td>
      <td><strong>${porcento(testesAA.todoDia, 1)}</strong></td>
    </tr>
  </table>
  <p>
    É o mesmo problema de espiar o p-valor, em <a href="#/estatistica/testes-hipotese-ab">Testes de hipótese</a>: cada olhada é mais
    uma chance de o ruído cruzar o limite. Três proteções:
  </p>
  <ul>
    <li><strong>Fixe a duração antes</strong> e decida no fim.</li>
    <li>
      <strong>Decida pela perda esperada, com um limite pequeno.</strong> Ela não evita escolher entre versões iguais, e nem precisa:
      esse engano não custa nada. O que ela limita é o prejuízo.
    </li>
    <li><strong>Use uma priori cética</strong>, concentrada em diferenças pequenas. Ela pede mais dados para se convencer.</li>
  </ul>

  <h2>O efeito novidade, medido</h2>
  <p>
    A loja repetiu o teste em tamanho grande: 28 dias, com 5.000 visitas por dia em cada versão. O projeto calcula a posteriori da
    diferença semana a semana:
  </p>
  ${figuraNovidade()}
  <p>
    Quem parasse na primeira semana anunciaria ${comSinal(medidas.ganhoPorSemana[0])} ponto. Nas semanas 3 e 4 juntas, o ganho foi
    de ${comSinal(medidas.ganhoFinal)}. Os clientes clicam no que é novo porque é novo: é o <strong>efeito novidade</strong>. Existe
    também o contrário, o efeito primazia. A mudança atrapalha quem estava habituado, e o resultado melhora com o tempo.
  </p>
  <p>
    Nenhuma posteriori corrige isso, porque ela só conhece os dados que recebeu. Deixe o teste rodar pelo menos duas semanas
    inteiras, olhe o efeito semana a semana e decida pelas últimas.
  </p>

  <h2>Muitos segmentos: o encolhimento hierárquico</h2>
  <p>
    Divida o resultado em 12 segmentos de clientes, cada um com erro padrão de 0,4 ponto, e ${segmentos.negativos[0]} parecem perder
    com B. Na simulação, nenhum perde de verdade: é ruído. Um <strong>modelo hierárquico</strong> supõe que os ganhos dos segmentos
    vêm de uma mesma distribuição, e estima quanto eles variam de verdade:
  </p>
  <div class="formula">
    τ² = max(variância dos ganhos<br />
    estimados − erro², 0)<br />
    w = τ² ÷ (τ² + erro²)<br />
    encolhido = média<br />
    + w × (estimativa − média)
  </div>
  <p>
    No projeto, w = ${formatar(segmentos.peso)}. Cada segmento fica com ${porcento(segmentos.peso)} da própria estimativa e
    ${porcento(1 - segmentos.peso)} da média geral. O erro médio contra o ganho real cai de ${formatar(segmentos.erroBruto)} para
    <strong>${formatar(segmentos.erroEncolhido)}</strong> ponto, e os segmentos que parecem perder, de ${segmentos.negativos[0]} para
    ${segmentos.negativos[1]}.
  </p>
  <p>
    É o Bayes empírico de <a href="#/estatistica/probabilidade-bayes">Probabilidade e Teorema de Bayes</a>, agora com a normal. É
    também a resposta bayesiana às comparações múltiplas: em vez de corrigir p-valores, encolha o que é ruído.
  </p>

  <h2>Em ML</h2>
  <ul>
    <li>
      <strong>Regularização é priori.</strong> A ridge corresponde a uma priori normal nos coeficientes, e o lasso, a uma de Laplace.
      No scikit-learn, o <code>BayesianRidge</code> estima a força da priori com os próprios dados.
    </li>
    <li>
      <strong>Ajuste de hiperparâmetros.</strong> A otimização bayesiana, como o TPE do Optuna, mantém um modelo de onde estão as boas
      combinações e o atualiza a cada tentativa. Veja <a href="#/ml/ajuste-hiperparametros">Ajuste de hiperparâmetros</a>.
    </li>
    <li>
      <strong>Testes contínuos.</strong> Na amostragem de Thompson, cada visita sorteia uma taxa da posteriori de cada versão e vê a
      versão que ganhou o sorteio. O tráfego vai sozinho para a melhor. É um <em>bandit</em>.
    </li>
    <li>
      <strong>Incerteza nas previsões.</strong> Um modelo bayesiano dá uma distribuição para cada previsão. Isso ajuda quando um erro
      custa caro e os casos duvidosos podem ir para uma pessoa.
    </li>
  </ul>

  <h2>Como decidir, por perguntas</h2>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Use</th>
    </tr>
    <tr>
      <td>1. Há uma priori conjugada para o modelo?</td>
      <td>A fórmula. Se não há, a grade (1 ou 2 parâmetros) ou PyMC e Stan.</td>
    </tr>
    <tr>
      <td>2. A pergunta é qual versão é melhor?</td>
      <td>P(B &gt; A), mas decida pela perda esperada.</td>
    </tr>
    <tr>
      <td>3. Ganhos pequenos não pagam a mudança?</td>
      <td>A ROPE, definida antes de olhar os dados.</td>
    </tr>
    <tr>
      <td>4. Os dados são poucos?</td>
      <td>Análise de sensibilidade, com duas ou três prioris.</td>
    </tr>
    <tr>
      <td>5. Você vai olhar antes do fim?</td>
      <td>Duração fixa, ou uma regra de perda com limite pequeno.</td>
    </tr>
    <tr>
      <td>6. Há muitos segmentos ou variantes?</td>
      <td>Modelo hierárquico, que encolhe as estimativas.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Decisões de negócio com um custo:</strong> a perda esperada e a ROPE transformam a análise em "compensa" ou "não
      compensa".
    </li>
    <li>
      <strong>Poucos dados e algum conhecimento anterior:</strong> lançamentos, segmentos pequenos, eventos raros.
    </li>
    <li>
      <strong>Muitas estimativas parecidas:</strong> lojas, anúncios, produtos. O encolhimento hierárquico tira boa parte do ruído.
    </li>
    <li>
      <strong>Quem ouve precisa de uma probabilidade:</strong> "há ${porcento(rope.vale)} de chance de o ganho passar de 0,2 ponto"
      se entende sem um curso de estatística.
    </li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Responde direto às perguntas de quem decide.</li>
        <li>O que já se sabia entra na conta, à vista de todos.</li>
        <li>Funciona com poucos dados e com muitos grupos.</li>
        <li>Com MCMC, aceita modelos de qualquer forma.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>A priori é uma escolha, e você terá que defendê-la.</li>
        <li>O MCMC pode ser lento e pede diagnósticos.</li>
        <li>Não protege de espiadas, de métricas demais nem de dados ruins.</li>
        <li>Um P(B &gt; A) alto não quer dizer um ganho grande.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Um anúncio novo teve 3 cliques em 40 exibições. Anúncios parecidos ficam perto de 4%, e os analistas usam a priori Beta(2, 48).
    Qual é a taxa dele?
  </p>
  <ol>
    <li><strong>Posteriori:</strong> 3 cliques e 37 exibições sem clique. Beta(2 + 3; 48 + 37) = Beta(5; 85).</li>
    <li>
      <strong>Média:</strong> 5 ÷ 90 = <strong>5,6%</strong>. Ela fica entre a taxa bruta, 3 ÷ 40 = 7,5%, e a média da priori, 4%. Os
      dados pesam 40 ÷ (40 + 50) = 44,4%, e 0,444 × 7,5% + 0,556 × 4% = 5,6%.
    </li>
    <li>
      <strong>Desvio padrão:</strong> √(5 × 85 ÷ (90² × 91)) = √(425 ÷ 737.100) = 0,024, ou 2,4 pontos. A taxa ainda é muito
      incerta.
    </li>
    <li>
      <strong>Mais dados:</strong> vêm outras 160 exibições, com 6 cliques. A posteriori de ontem é a priori de hoje: Beta(5 + 6; 85 +
      154) = Beta(11; 239), de média 4,4%. Atualizar uma vez só, com 9 cliques em 200, dá o mesmo.
    </li>
    <li>
      <strong>Sensibilidade:</strong> com a priori uniforme, Beta(1, 1), a média seria 10 ÷ 202 = 5,0%. Com 200 exibições, a escolha da
      priori muda a estimativa em 0,6 ponto.
    </li>
  </ol>

  <h2>Como usar no scikit-learn</h2>
  <p>
    As contas com prioris conjugadas saem do <code>scipy</code>. O scikit-learn tem alguns modelos bayesianos simples. Para os
    completos, use o PyMC.
  </p>
  ${codigo(BAYES_EM_PYTHON)}
  <p class="destaque">
    No PyMC, olhe os diagnósticos antes de usar os sorteios. O <code>r_hat</code> de cada parâmetro deve ficar perto de 1,00, e o
    tamanho efetivo da amostra (<code>ess</code>), em algumas centenas pelo menos. Se não ficam, as cadeias ainda não concordam, e os
    sorteios não representam a posteriori.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>O melhor começo:</strong> os capítulos 2 a 4 de <em>Statistical Rethinking</em>, sobre a grade, os sorteios e o primeiro
      modelo. As aulas gravadas são gratuitas.
    </li>
    <li>
      <strong>Com código em Python:</strong> <em>Bayesian Modeling and Computation in Python</em>, gratuito.
    </li>
    <li>
      <strong>A referência completa:</strong> <em>Bayesian Data Analysis</em>. Comece pelo capítulo 2; o 5 trata dos modelos
      hierárquicos, e o 11, do MCMC.
    </li>
    <li>
      <strong>ROPE e estimação no lugar de testes:</strong> o artigo de John Kruschke (2013), nas referências.
    </li>
  </ul>
`;
