/*
 * Produces the lesson's theory as one HTML string, mixing fixed prose with numbers formatted from
 * the project's measures. The two charts come from figuras.ts, which reads the same measures, so
 * text and drawings agree on the values they share. The argument builds in order: the bias of the
 * shortcuts, the Kaplan-Meier estimator, the log-rank test, risk over time, the Cox model and the
 * C index, then a worked example and a Python listing. Later sections refer back to earlier ones
 * and to "a última figura", so moving a section or a chart can break those references.
 */
import { formatar, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/analise-sobrevivencia';
import { figuraAtalhos, figuraRisco } from './figuras';

/**
 * This Python is text shown to the reader; nothing here runs it, and the outputs in its comments
 * (0.492…, 0.471…) are typed by hand. The two libraries want opposite flags: right_censored takes
 * a mask that is true for censored rows, hence cancelou == 0, while Surv.from_arrays takes one
 * that is true for events, hence cancelou == 1. Swapping them would count the customers who stayed
 * as cancellations. logrank_test takes both groups' durations first, then both event columns.
 * colunas is narrowed because CoxPHFitter treats each column other than duration and event as a
 * covariate.
 */
const SOBREVIVENCIA_EM_PYTHON = py`
  from scipy import stats

  # df tem as colunas tempo, cancelou, premium e idade
  dados = stats.CensoredData.right_censored(df['tempo'], df['cancelou'] == 0)
  curva = stats.ecdf(dados).sf  # a curva de Kaplan-Meier
  print(curva.evaluate(12))  # 0.492…
  print(curva.confidence_interval().low.evaluate(12))  # 0.471…, o limite de baixo do intervalo de 95%

  # Daqui em diante, no seu computador: pip install lifelines scikit-survival
  from lifelines import CoxPHFitter, KaplanMeierFitter
  from lifelines.statistics import logrank_test

  KaplanMeierFitter().fit(df['tempo'], df['cancelou']).plot_survival_function()

  basico, premium = df[df['premium'] == 0], df[df['premium'] == 1]
  logrank = logrank_test(basico['tempo'], premium['tempo'], basico['cancelou'], premium['cancelou'])
  print(logrank.test_statistic, logrank.p_value)

  colunas = df[['tempo', 'cancelou', 'premium', 'idade']]
  cox = CoxPHFitter().fit(colunas, duration_col='tempo', event_col='cancelou')
  cox.print_summary()  # exp(coef) é a razão de risco
  cox.check_assumptions(colunas)  # os riscos são proporcionais?

  # Muitas variáveis, no estilo do scikit-learn; treino e teste são partes de df
  from sksurv.ensemble import RandomSurvivalForest
  from sksurv.util import Surv

  def alvo(parte):
      return Surv.from_arrays(event=parte['cancelou'] == 1, time=parte['tempo'])

  features = ['premium', 'idade']
  floresta = RandomSurvivalForest(n_estimators=200, random_state=0)
  floresta.fit(treino[features], alvo(treino))
  print(floresta.score(teste[features], alvo(teste)))  # o índice C
`;

/**
 * The name s12 appears at two levels. Here it is an object with one survival fraction per method,
 * plus the true value, at 12 months; basico.s12 and premium.s12 are single numbers for one plan.
 * s3 has the same role at 3 months. Fields used once or twice, such as the medians and the monthly
 * risks, are read straight from medidas in the template.
 */
const { s12, s3, basico, premium, logRank, exponencial, razaoDeRisco, indiceC } = medidas;

/**
 * Being a function, it builds the text and charts only when called. Some prose is fixed and must
 * be kept in step with the data by hand: the 3.000 customers, the p-value's order of 10 to the
 * −24, the true ratios 0,5 and 1,28. The worked example relies on the rule that someone censored
 * at u still counts as at risk at u. In month 3, 5 are at risk, giving 0,833 × 4/5 = 0,667; then
 * the cancelled and the censored customer both leave, so month 5 has 3, giving 0,667 × 2/3 = 0,444
 * and a median of 5.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Quanto tempo um cliente fica até cancelar? Quantas horas uma máquina roda até falhar? Quantos dias alguém leva até fazer o
    primeiro pedido? Quantos meses um empréstimo é pago até atrasar? São todas perguntas sobre o tempo até um evento. Quem as
    responde é a análise de sobrevivência. O nome vem da medicina, onde o evento era a morte, mas o método serve a qualquer evento.
  </p>
  <p>
    A dificuldade é que, no dia da análise, muita gente ainda não passou pelo evento. A Bia assinou há três meses e continua
    assinando. Quanto tempo ela fica? Só se sabe que <em>pelo menos</em> três meses. O resto está escondido no futuro. Isso é a
    <strong>censura</strong>, e a Bia é uma cliente censurada.
  </p>
  <p>
    Ignorar clientes como ela distorce a resposta. Contá-los como quem não cancela também. A análise de sobrevivência usa cada um
    pelo tempo em que ele foi observado.
  </p>

  <h2>Intuição</h2>
  <p>
    No projeto guiado desta lição, um serviço de assinatura tem 3.000 clientes, que entraram ao longo de 24 meses. Na data de
    corte, ${porcento(medidas.censurados)} ainda assinam. Que fração dos clientes fica mais de 12 meses? Os dados são simulados, e
    por isso a resposta certa é conhecida.
  </p>
  ${figuraAtalhos()}
  <p>Os dois atalhos mais comuns erram para lados opostos:</p>
  <ul>
    <li>
      <strong>Descartar os censurados</strong> dá ${porcento(s12.descartando)}. Sobram só os que já cancelaram, e entre eles pesam
      mais os que cancelaram cedo. Quem vai ficar dois anos quase nunca aparece.
    </li>
    <li>
      <strong>Contá-los como "não cancelou"</strong> dá ${porcento(s12.classificacao)}. Quem entrou há dois meses conta como se
      fosse ficar os 12.
    </li>
  </ul>
  <p>
    A mediana sofre do mesmo mal. Só entre os que cancelaram, ela é de ${formatar(medidas.medianaIngenua, 1)} meses. Levando em
    conta a censura, é de <strong>${formatar(medidas.mediana, 1)} meses</strong>. As próximas seções mostram como. Os outros dois métodos da figura também estão
    nelas.
  </p>

  <h2>O estimador de Kaplan-Meier</h2>
  <p>
    Ficar mais de 12 meses é passar por todos os momentos em que alguém cancelou até lá, um de cada vez. Em cada um desses tempos,
    u, conte duas coisas:
  </p>
  <ul>
    <li>
      n<sub>u</sub>, os clientes <strong>em risco</strong>: todos os observados até u ou mais, tenham cancelado depois ou não;
    </li>
    <li>d<sub>u</sub>, os que cancelaram em u.</li>
  </ul>
  <p>
    A fração que passa por u é 1 − d<sub>u</sub> ÷ n<sub>u</sub>. A que chega além de t é o produto de todas as frações até t. O Π
    está para o produto como o Σ está para a soma:
  </p>
  <div class="formula">S(t) = Π (1 − d<sub>u</sub> ÷ n<sub>u</sub>), para u ≤ t</div>
  <p>
    É aí que a Bia entra. Ela conta entre os que estão em risco durante os três meses em que foi observada. Depois sai da conta,
    sem nunca contar como cancelamento. No projeto, o estimador deu S(12) = ${porcento(s12.kaplanMeier, 1)}, e a verdade era
    ${porcento(s12.verdade, 1)}.
  </p>
  <p>
    A curva de S desce em degraus, um para cada tempo com cancelamento. O primeiro tempo em que ela chega a 0,5 ou menos é a
    <strong>mediana de sobrevivência</strong>.
  </p>
  <p>
    Tudo isso supõe que a <strong>censura é não informativa</strong>: os censurados têm o mesmo risco de quem continua em
    observação. Quando eles são censurados só porque a data de corte chegou, isso costuma valer. Não vale se os clientes
    insatisfeitos somem dos dados antes de cancelar. Restam os satisfeitos, e a curva sai otimista.
  </p>

  <h2>Comparar grupos: o log-rank</h2>
  <p>
    Quem assina o plano premium fica mais? No plano básico, S(12) é ${porcento(basico.s12, 1)}, e a mediana,
    ${formatar(basico.mediana, 1)} meses. No premium, ${porcento(premium.s12, 1)} e ${formatar(premium.mediana, 1)} meses. Essa última
    mediana é incerta: tão longe na curva, só ${premium.emRiscoNaMediana} clientes premium ainda estavam em observação.
  </p>
  <p>
    A diferença pode ser acaso? O <strong>teste log-rank</strong> supõe que o plano não importa e vê se os dados combinam com isso.
    Em cada tempo com cancelamento, n clientes estão em risco, n₁ deles do básico, e d cancelam. Se o risco fosse igual, o básico
    ficaria com a sua parte dos d, que é E₁. O₁ é quantos ele teve de fato, e V é a variância de O₁:
  </p>
  <div class="formula">E₁ = d × n₁ ÷ n<br />χ² = (Σ O₁ − Σ E₁)² ÷ Σ V<br />1 grau de liberdade</div>
  <p>
    O básico teve ${formatar(logRank.cancelamentos, 0)} cancelamentos. Se o plano não importasse, seriam uns
    ${formatar(logRank.esperados, 0)}. Isso dá χ² = ${formatar(logRank.qui2, 0)}, e p da ordem de 10<sup>−24</sup>. Não é acaso. O
    log-rank faz pelos tempos censurados o que o qui-quadrado faz pelas contagens de uma tabela, em
    <a href="#/estatistica/testes-tabelas">Testes para tabelas</a>.
  </p>

  <h2>O risco ao longo do tempo</h2>
  <p>
    A curva diz quantos ficam. Não deixa ver bem quando os clientes mais cancelam. Para isso existe a <strong>taxa de risco</strong>
    (<em>hazard rate</em>): dos clientes que ainda assinam no começo do mês, a fração que cancela durante ele.
  </p>
  ${figuraRisco()}
  <p>
    Essa fração sai um pouco baixa, porque quem é censurado no meio do mês conta como quem ficou. No mês 12, ela é
    ${porcento(medidas.riscoPorMes[11], 1)}. O Kaplan-Meier, com 1 − S(12) ÷ S(11), dá ${porcento(medidas.riscoDoMes12, 1)}.
  </p>
  <p>
    O modelo mais simples, o <strong>exponencial</strong>, supõe que o risco λ não muda: é a
    <a href="#/estatistica/probabilidade-bayes/teoria">espera sem memória</a>. Para achá-lo, divida os cancelamentos pelo
    tempo total de assinatura: ${formatar(exponencial.cancelamentos, 0)} ÷ ${formatar(exponencial.meses, 0)} meses =
    ${porcento(exponencial.risco, 1)} ao mês. Daí sai a curva inteira, S(t) = e<sup>−λt</sup>.
  </p>
  <p>
    Aos 12 meses, ele quase acerta: ${porcento(s12.exponencial, 1)}. No começo, não. Prevê que ${porcento(s3.exponencial, 1)} ainda
    assinem aos 3 meses, e o Kaplan-Meier mostra ${porcento(s3.kaplanMeier, 1)}.
  </p>
  <p>A <strong>distribuição de Weibull</strong> deixa o risco mudar. Quem decide é a forma, k:</p>
  <ul>
    <li><strong>k &lt; 1:</strong> o risco cai com o tempo. É o caso das assinaturas, em que quem passa do começo tende a ficar.</li>
    <li><strong>k = 1:</strong> o risco é constante. É o exponencial.</li>
    <li><strong>k &gt; 1:</strong> o risco sobe. É o caso das peças que se desgastam.</li>
  </ul>

  <h2>O modelo de Cox</h2>
  <p>
    E quando o plano e a idade agem ao mesmo tempo? O <strong>modelo de riscos proporcionais de Cox</strong>, de 1972, parte de um
    risco de base, h₀(t), que sobe e desce com o tempo como quiser. O risco de cada cliente é esse risco de base multiplicado por um
    número que depende das variáveis dele:
  </p>
  <div class="formula">
    h(t | x) = h₀(t) × e<sup>β₁x₁ + β₂x₂ + …</sup><br />razão de risco de x₁ = e<sup>β₁</sup>
  </div>
  <p>
    Como achar os β sem conhecer h₀? Com a <strong>verossimilhança parcial</strong>. A cada cancelamento, ela pergunta: entre todos
    os que estavam em risco naquele momento, qual era a chance de ser justamente este cliente? Todos têm o mesmo h₀ naquele instante,
    e ele se cancela na divisão. Ninguém precisa supor que forma ele tem.
  </p>
  <p>
    No projeto, a razão de risco do premium foi <strong>${formatar(razaoDeRisco.premium)}</strong> (a verdadeira é 0,5). Em qualquer
    mês, um assinante premium tem cerca de metade do risco de cancelar de um básico da mesma idade. E cada dez anos a mais de idade
    multiplicam o risco por ${formatar(razaoDeRisco.idade)} (a verdadeira é 1,28).
  </p>
  <p>
    A suposição está no nome: <strong>riscos proporcionais</strong>. A razão de risco tem que ser a mesma no primeiro mês e no
    vigésimo. Se o premium protege muito no começo e nada depois, ela não é. Se o efeito chega a se inverter, as curvas de
    Kaplan-Meier podem até se cruzar. Nos dois casos, o
    modelo precisa de efeitos que mudam com o tempo, ou de estratos, cada um com o seu h₀.
  </p>

  <h2>Avaliar: o índice C</h2>
  <p>
    A acurácia e a AUC precisam saber quem cancelou. Dos censurados, ainda não se sabe. O <strong>índice C</strong>, proposto em 1982,
    contorna isso com pares de clientes. Um par é comparável quando um deles cancelou antes do tempo observado do outro: aí se sabe a
    ordem, mesmo que o outro seja censurado.
  </p>
  <p>
    O índice é a fração dos pares comparáveis em que o modelo deu o risco maior a quem cancelou primeiro. Um sorteio acerta metade,
    0,5. Uma ordem perfeita dá 1.
  </p>
  <p>
    Numa safra nova de clientes, o modelo de Cox com plano e idade chegou a <strong>${formatar(indiceC.cox, 3)}</strong>. Um risco
    sorteado ficou em ${formatar(indiceC.sorteio, 3)}. Com duas variáveis, o modelo ordena os clientes melhor que o acaso. Está longe de
    prever cada um.
  </p>

  <h2>Em ML: churn sem censura escondida</h2>
  <ul>
    <li>
      <strong>Classificar com uma janela fixa:</strong> "vai cancelar em 90 dias?" é uma boa pergunta, se todos no treino tiveram os 90
      dias de observação. Um cliente que entrou há 30 dias não é um "não". Deixe-o fora do treino ou use um modelo de sobrevivência.
    </li>
    <li>
      <strong>Modelos de sobrevivência com ML:</strong> as florestas de sobrevivência (<em>random survival forests</em>) e o gradient
      boosting com a perda de Cox captam curvas e interações que o Cox comum não vê. Os dois estão no scikit-survival.
    </li>
    <li>
      <strong>A saída é uma curva para cada cliente,</strong> e não um número. Dela se tiram a chance de ele ficar mais seis meses e o
      tempo esperado de casa, dentro do prazo que os dados cobrem. Os dois entram no cálculo de quanto ele ainda vai render, o LTV.
    </li>
    <li>
      <strong>O tempo de casa é alvo e também feature.</strong> O risco cai com ele, como a última figura mostrou. Um modelo de churn que
      o ignora mistura novatos e veteranos.
    </li>
  </ul>

  <h2>Qual ferramenta, por perguntas</h2>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Use</th>
    </tr>
    <tr>
      <td>1. Há quem ainda não teve o evento na data da análise?</td>
      <td>Os métodos desta lição. Não descarte essas pessoas nem as conte como "não".</td>
    </tr>
    <tr>
      <td>2. Quer descrever quanto tempo um grupo fica?</td>
      <td>Kaplan-Meier: a curva, o S(t) e a mediana.</td>
    </tr>
    <tr>
      <td>3. Quer comparar dois ou mais grupos?</td>
      <td>Log-rank, com as curvas ao lado.</td>
    </tr>
    <tr>
      <td>4. Há várias variáveis ao mesmo tempo?</td>
      <td>Cox. Confira se os riscos são proporcionais.</td>
    </tr>
    <tr>
      <td>5. Precisa ir além do tempo que os dados cobrem?</td>
      <td>Um modelo paramétrico, como Weibull ou log-normal, escolhido pela forma do risco.</td>
    </tr>
    <tr>
      <td>6. Quer prever bem, com muitas variáveis?</td>
      <td>Floresta de sobrevivência ou boosting, avaliados pelo índice C.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Churn e retenção:</strong> o tempo até cancelar, a curva de cada safra de clientes, o efeito do plano e do canal de entrada.
    </li>
    <li><strong>Manutenção:</strong> as horas até a falha. As máquinas que ainda rodam são censuradas.</li>
    <li><strong>Funil e conversão:</strong> os dias até o primeiro pedido, quando muitos ainda não compraram.</li>
    <li><strong>Crédito:</strong> os meses até o atraso. Os contratos em dia na data da análise são censurados.</li>
    <li><strong>Saúde:</strong> o tempo até a morte, a recaída ou a alta. Foi onde o método nasceu.</li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Usa o que se sabe dos censurados, em vez de jogar fora.</li>
        <li>O Kaplan-Meier não supõe nenhuma forma para a curva.</li>
        <li>O Cox dá razões de risco sem precisar modelar o risco de base.</li>
        <li>Responde a "quando?", e não só a "sim ou não?".</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Supõe que a censura é não informativa.</li>
        <li>O Cox supõe riscos proporcionais.</li>
        <li>Com poucos clientes em risco no fim, a cauda da curva é incerta.</li>
        <li>O índice C é menos intuitivo que a acurácia.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Seis assinantes. O número são os meses observados; entre parênteses, 1 para quem cancelou e 0 para quem ainda assina: 2 (1), 3 (1),
    3 (0), 5 (1), 8 (0), 9 (1).
  </p>
  <ol>
    <li><strong>Mês 2:</strong> 6 em risco, 1 cancela. S = 1 × (1 − 1/6) = <strong>0,833</strong>.</li>
    <li>
      <strong>Mês 3:</strong> 5 em risco, 1 cancela. S = 0,833 × (1 − 1/5) = <strong>0,667</strong>. O censurado em 3 está entre os 5,
      porque ainda era observado. Só depois ele sai.
    </li>
    <li>
      <strong>Mês 5:</strong> 3 em risco, 1 cancela. S = 0,667 × (1 − 1/3) = <strong>0,444</strong>. É a primeira vez que S fica em 0,5 ou
      menos: a mediana é de <strong>5 meses</strong>.
    </li>
    <li><strong>Mês 8:</strong> ninguém cancela, e a curva não desce. Mas um censurado sai, e resta 1 em risco.</li>
    <li>
      <strong>Mês 9:</strong> 1 em risco, 1 cancela. S = 0,444 × (1 − 1/1) = <strong>0</strong>. Um degrau inteiro decidido por um cliente
      só: não confie muito nele.
    </li>
  </ol>
  <p>
    E sem os dois censurados? Sobrariam quatro cancelamentos, em 2, 3, 5 e 9 meses. Só um deles passa do mês 5, e S(5) seria 1/4 = 0,25,
    em vez de 0,444.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    O scikit-learn não tem modelos de sobrevivência. O scipy resolve o básico. O <strong>lifelines</strong> traz a estatística clássica, e o
    <strong>scikit-survival</strong>, os modelos com <code>fit</code> e <code>predict</code>.
  </p>
  ${codigo(SOBREVIVENCIA_EM_PYTHON)}
  <p class="destaque">
    <strong>Separe treino e teste pela data de entrada:</strong> os clientes mais antigos no treino, os mais novos no teste, como numa série
    temporal. A censura depende da data, e é com clientes novos que o modelo vai trabalhar.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Com código:</strong> a introdução da documentação do lifelines é gratuita e escrita para quem trabalha com dados.
    </li>
    <li>
      <strong>Um livro para estudar só:</strong> <em>Survival Analysis: A Self-Learning Text</em>, de David Kleinbaum e Mitchel Klein, avança
      devagar e com exercícios.
    </li>
    <li>
      <strong>Os artigos que fundaram a área:</strong> Kaplan e Meier (1958), Cox (1972) e Harrell (1982), nas referências.
    </li>
    <li>
      <strong>Machine learning:</strong> os guias do scikit-survival mostram florestas, boosting e métricas que mudam com o tempo.
    </li>
  </ul>
`;
