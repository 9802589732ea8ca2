/*
 * Builds the theory page of a lesson on hypothesis tests and A/B experiments as one HTML template,
 * produced when the exported function is called. Most of the worked arithmetic is typed straight
 * into the prose, while the simulated rates come from the guided project through medidas and are
 * formatted as they enter the text. The figure functions are called without arguments at the point
 * where the prose discusses them, so their position in the template matters. The Python sample is
 * kept apart from the markup and goes through codigo near the end. Its results repeat the numbers
 * worked by hand, so the two have to change together.
 */
import { formatar, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/testes-hipotese-ab';
import {
  figuraCuped,
  figuraDecisao,
  figuraEspiar,
  figuraExemplo,
  figuraPermutacao,
  figuraPoder,
} from './figuras';

/**
 * Sample shown to the reader, whose result comments must agree with the prose. B comes first in
 * the proportion calls, so the difference is B − A: 0.114 − 0.100 = 0.014 and z is positive. The
 * wald method uses each group's own rate, like EP' in the formula section. The McNemar table has
 * its discordant pairs off the diagonal: (18 − 34)² ÷ 52 = 4.92, and correction=False is needed to
 * match that uncorrected formula. With only 924 possible splits, permutation_test enumerates them
 * instead of drawing at random, so 58 ÷ 924 = 0.0627 comes out the same on each run.
 */
const TESTES_EM_PYTHON = py`
  import numpy as np
  from scipy import stats
  from statsmodels.stats.contingency_tables import mcnemar
  from statsmodels.stats.multitest import multipletests
  from statsmodels.stats.proportion import confint_proportions_2indep, proportions_ztest

  # Duas taxas: as compras e os visitantes, primeiro de B
  z, p = proportions_ztest([570, 500], [5000, 5000])  # 2.264… e 0.0235…
  confint_proportions_2indep(570, 5000, 500, 5000, method='wald')  # de 0.0018… a 0.0261…

  # Duas médias
  a = [32, 35, 29, 40, 33, 38]
  b = [28, 31, 27, 35, 30, 29]
  stats.ttest_ind(a, b, equal_var=False).pvalue  # 0.0523…

  # Qualquer estatística: a permutação dá o p-valor e o bootstrap, o intervalo
  def diferenca(a, b):
      return np.mean(a) - np.mean(b)

  stats.permutation_test((a, b), diferenca).pvalue  # 0.0627…, os 58 ÷ 924
  # Com amostras maiores que estas:
  # stats.bootstrap((a, b), diferenca, method='percentile').confidence_interval

  # Dois modelos: [[os dois acertam, só o antigo], [só o novo, os dois erram]]
  mcnemar([[382, 18], [34, 66]], exact=False, correction=False).pvalue  # 0.0265…

  # Muitas métricas: Benjamini-Hochberg
  multipletests([0.001, 0.012, 0.021, 0.20, 0.45], method='fdr_bh')[0]  # aprova as três primeiras
`;

/**
 * Sharing these measures with the project keeps the rates quoted here equal to the ones it
 * reports. They are taken apart when the module loads, and painel is read right away by the table
 * below, while the other three wait until the page is built. The sentences around them assume a
 * direction: peeking ten times is worse than looking once, the stricter limit lowers the false
 * positives, and the teto raises the power only a little. New measures can therefore make the
 * wording false even though the numbers update themselves. The correlation of 0,79 and the
 * remaining 38% are typed by hand and do not follow medidas.
 */
const { espiar, winsorizar, unidade, painel } = medidas;

/**
 * Rows of the multiple-metrics table, in display order. Each pair holds averages per experiment:
 * first the real effects found, out of 2, then the false alarms among the other 18 metrics. Both
 * positions are plain numbers, so the compiler would not notice a swap; the tuple labels and the
 * destructuring in the template are what keep each value under its column. A pair of [1.5, 0.4],
 * for example, would mean one and a half real effects found and 0.4 false alarms in an average
 * experiment. A new rule needs only another row here, since the template maps over the whole list.
 */
const regras: [nome: string, medida: readonly [reais: number, falsos: number]][] = [
  ['Sem correção', painel.sem],
  ['Bonferroni', painel.bonferroni],
  ['Benjamini-Hochberg', painel.bh],
];

/**
 * An arrow function, so the markup and figures are built on each call and not on import. Several
 * hand-worked numbers depend on each other: 1.96 + 0.84 = 2.80, squared is 7.84, and 7.84 × 0.1879
 * ÷ 0.0001 gives the 14.731 users per group; the 63% of missed effects is 1 − 0.371. In the
 * sample-ratio case, 100.000 were expected per group, so χ² = 2 × 1.200² ÷ 100.000 = 28.8, which
 * gives the tiny p quoted. Change an input and its later steps must be redone. Literal less-than
 * signs are written as entities, and wbr tags let long function names wrap in narrow tables.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Uma loja testa uma página nova. Metade dos visitantes vê a página atual, A. A outra metade vê a nova, B. A converte
    10,0% dos visitantes, e B, 11,4%. A página nova vende mais, ou B só teve sorte com os visitantes que recebeu?
  </p>
  <p>
    O <strong>teste de hipótese</strong> responde a essa pergunta: a diferença é real ou cabe no acaso da amostra? O
    <strong>teste A/B</strong> é a forma mais conhecida dele.
  </p>
  <p>
    Em machine learning, a pergunta volta a cada novidade. O modelo antigo acertou 80% dos exemplos, e o novo, com mais uma
    feature, 83%. A feature ajudou mesmo? Sem um teste, qualquer diferença pequena passa por melhora.
  </p>

  <h2>Intuição</h2>
  <p>
    Pense num tribunal. A novidade é acusada de fazer diferença, e é inocente até prova em contrário. Começamos supondo que
    ela não muda nada. Só largamos essa ideia se os dados forem estranhos demais para ela.
  </p>
  <ul>
    <li><strong>H0, a hipótese nula:</strong> não há diferença. É o ponto de partida.</li>
    <li>
      <strong>H1, a hipótese alternativa:</strong> há diferença. Num teste de um lado só (unilateral), B é maior que A.
    </li>
  </ul>
  <p>
    O <strong>p-valor</strong> mede a estranheza. É a chance de aparecer uma diferença tão grande quanto a observada, ou
    maior, <em>se H0 for verdadeira</em>. Antes do teste, você escolhe o <strong>nível de significância</strong> α, quase
    sempre 5%. Se o p-valor fica abaixo de α, rejeitamos H0.
  </p>
  <p>
    Na loja, p = 0,0235. Se as duas páginas fossem iguais, só 2 ou 3 testes em cada 100 dariam uma diferença assim.
  </p>
  <p>O p-valor é, então, P(dados tão extremos | H0). Ele <strong>não</strong> é:</p>
  <ul>
    <li>
      a probabilidade de H0 ser verdadeira. Para ela, é preciso o Teorema de Bayes e uma probabilidade inicial;
    </li>
    <li>a probabilidade de o resultado ser obra do acaso. A conta já supõe que tudo é acaso;</li>
    <li>o tamanho do efeito. Com uma amostra enorme, uma diferença minúscula dá p = 0,001;</li>
    <li>uma prova de que não há efeito, quando passa de 0,05. Talvez só faltem dados.</li>
  </ul>
  <p class="destaque">
    <strong>P(dados | H0) não é P(H0 | dados).</strong> É a troca do teste de uma doença rara, da lição de
    <a href="#/estatistica/probabilidade-bayes">Probabilidade e Bayes</a>: P(positivo | saudável) é pequena, e mesmo assim
    P(saudável | positivo) pode ser grande.
  </p>
  <p>
    O exemplo resolvido, mais abaixo, tem uma figura com tudo isso: a curva do que o acaso produz, a região de rejeição e o
    p-valor, que é uma área.
  </p>

  <h2>Fórmula</h2>
  <p>
    O grupo A teve nA visitantes e cA compras, e o B, nB e cB. O <strong>teste z de duas proporções</strong> divide a
    diferença das taxas pelo erro padrão dela:
  </p>
  <div class="formula">
    p̂A = cA ÷ nA &nbsp; p̂B = cB ÷ nB<br />p̂ = (cA + cB) ÷ (nA + nB)<br />EP = √(p̂ × (1 − p̂) × (1/nA + 1/nB))<br />z =
    (p̂B − p̂A) ÷ EP<br />p = 2 × (1 − Φ(|z|))
  </div>
  <p>
    A taxa p̂ junta os dois grupos, porque sob H0 eles são um grupo só. Φ(z) é a área da normal padrão à esquerda de z. O 2
    conta as duas pontas da curva: B podia sair melhor ou pior. É o teste bilateral.
  </p>
  <p>
    O p-valor ajuda a decidir se há diferença. O <strong>intervalo de 95%</strong> diz de que tamanho ela pode ser, e por
    isso importa mais. Ele não supõe H0, e cada grupo entra com a própria taxa:
  </p>
  <div class="formula">
    EP' = √(p̂A(1 − p̂A)/nA<br />+ p̂B(1 − p̂B)/nB)<br />IC = (p̂B − p̂A) ± 1,96 × EP'
  </div>
  <p>
    Quando o zero fica fora do intervalo, o teste de 5% com as duas pontas rejeita H0. Os dois só discordam quando o zero
    está quase na borda, porque os erros padrão não são exatamente iguais.
  </p>
  <p>Para comparar duas médias, como o tempo de entrega ou o valor do pedido, use o <strong>t de Welch</strong>:</p>
  <div class="formula">t = (x̄A − x̄B) ÷ √(sA²/nA + sB²/nB)</div>
  <p>
    Com poucos dados, compara-se t com a t de Student, com os graus de liberdade ajustados por Welch. Com milhares de linhas,
    ele é praticamente um z.
  </p>
  <p>
    Há mais dois caminhos. O <strong>qui-quadrado</strong> de uma tabela 2 × 2 (comprou ou não, em cada grupo) compara as
    contagens observadas com as esperadas. Com duas taxas, χ² = z², e o p-valor é o mesmo. Já o
    <strong>teste de permutação</strong>, que você vai ver daqui a pouco, não precisa de fórmula.
  </p>

  <h2>Erros tipo I e II, poder e tamanho de amostra</h2>
  <p>Há dois jeitos de acertar e dois de errar:</p>
  ${figuraDecisao()}
  <ul>
    <li>
      <strong>Erro tipo I, o falso positivo:</strong> ver um efeito que não existe. Quando H0 é verdadeira, a chance é α, o
      nível que você escolheu.
    </li>
    <li><strong>Erro tipo II, o falso negativo:</strong> perder um efeito que existe. A chance é β.</li>
    <li>
      <strong>Poder:</strong> a chance de perceber um efeito que existe, 1 − β. O costume é planejar para 80%.
    </li>
  </ul>
  <p>
    O poder depende de quatro coisas juntas: o tamanho do efeito, a variação dos dados, α e o número n de usuários. Fixe as
    três primeiras e o poder que você quer, e a conta diz de quantos usuários precisa, <strong>antes de começar</strong>:
  </p>
  <div class="formula">
    n por grupo = (z<sub>1−α/2</sub> + z<sub>1−β</sub>)²<br />× [p₁(1 − p₁) + p₂(1 − p₂)]<br />÷ (p₂ − p₁)²
  </div>
  <p>
    Com α = 5% nas duas pontas, z<sub>1−α/2</sub> = 1,96. Com 80% de poder, z<sub>1−β</sub> = 0,84.
  </p>
  <p><strong>Na mão:</strong> a loja converte 10% hoje e quer detectar 11%.</p>
  <table>
    <tr>
      <th>Passo</th>
      <th>Conta</th>
      <th>Resultado</th>
    </tr>
    <tr>
      <td>1. Soma dos z, ao quadrado</td>
      <td>1,96 + 0,84 = 2,80; 2,80²</td>
      <td>7,84</td>
    </tr>
    <tr>
      <td>2. Variância dos dois grupos</td>
      <td>0,10 · 0,90 + 0,11 · 0,89 = 0,0900 + 0,0979</td>
      <td>0,1879</td>
    </tr>
    <tr>
      <td>3. Efeito ao quadrado</td>
      <td>(0,11 − 0,10)²</td>
      <td>0,0001</td>
    </tr>
    <tr>
      <td>4. n por grupo</td>
      <td>7,84 · 0,1879 ÷ 0,0001</td>
      <td><strong>≈ 14.731</strong></td>
    </tr>
  </table>
  <p>
    São uns 29.500 usuários no total. Com os z exatos, 1,95996 e 0,84162, a conta dá 14.748: arredondar o z muda poucos
    usuários.
  </p>
  <p>
    O efeito entra ao quadrado no denominador. Para detectar metade dele, meio ponto, são precisos quatro vezes mais
    usuários: cerca de 57.700 por grupo. Por isso o teste da cor de um botão quase nunca tem poder.
  </p>
  <p>
    <strong>O engano comum</strong> é testar com o que há à mão. Com 5.000 usuários por grupo, o poder é:
  </p>
  <div class="formula">
    EP = √(0,10·0,90/5000<br />+ 0,11·0,89/5000) = 0,00613<br />efeito ÷ EP<br />= 0,01 ÷ 0,00613 = 1,63<br />poder = 1 −
    Φ(1,96 − 1,63)<br />= 1 − Φ(0,33) = 1 − 0,629 = 0,371
  </div>
  <p>O ganho de 1 ponto existe, e o teste deixa de vê-lo em 63% das vezes.</p>
  ${figuraPoder()}

  <h2>Qual teste usar</h2>
  <table>
    <tr>
      <th>Pergunta</th>
      <th>Teste</th>
      <th>No scikit-learn / SciPy</th>
    </tr>
    <tr>
      <td>Duas médias diferem? (tempo, valor do pedido)</td>
      <td>t de Welch</td>
      <td><code>ttest_ind</code> com <code>equal_<wbr />var=False</code></td>
    </tr>
    <tr>
      <td>Duas taxas diferem? (conversão, clique)</td>
      <td>z de duas proporções ou qui-quadrado 2 × 2</td>
      <td><code>proportions_<wbr />ztest</code>, do statsmodels, ou <code>chi2_<wbr />contingency</code> com <code>correction=<wbr />False</code></td>
    </tr>
    <tr>
      <td>Os mesmos itens mudaram, antes e depois?</td>
      <td>t pareado</td>
      <td><code>ttest_rel</code></td>
    </tr>
    <tr>
      <td>Muita assimetria, poucos dados ou uma métrica incomum?</td>
      <td>Permutação</td>
      <td><code>permutation_<wbr />test</code></td>
    </tr>
    <tr>
      <td>Dois modelos, nos mesmos exemplos?</td>
      <td>McNemar</td>
      <td><code>mcnemar</code>, do statsmodels</td>
    </tr>
  </table>

  <h3>Teste de permutação: o p-valor sem fórmula</h3>
  <p>
    Se o grupo não importasse, os rótulos A e B seriam trocáveis. Então troque: embaralhe os rótulos muitas vezes e refaça a
    diferença das médias em cada uma. O p-valor é a fração das vezes em que ela saiu tão extrema quanto a observada, ou mais.
  </p>
  <p>
    <strong>Na mão:</strong> uma transportadora testa uma rota nova em 12 entregas. Pela rota atual, A, elas levaram 32, 35,
    29, 40, 33 e 38 minutos, em média 34,5. Pela nova, B, levaram 28, 31, 27, 35, 30 e 29, em média 30,0. A diferença é de
    4,5 minutos.
  </p>
  <p>
    Com tão poucas entregas, nem é preciso sortear. Há C(12, 6) = 924 jeitos de dividi-las em dois grupos de 6, e em 58 deles
    a diferença é de pelo menos 4,5 minutos, para um lado ou para o outro. O p-valor é 58 ÷ 924 = <strong>0,063</strong>. A
    rota nova parece melhor, mas 12 entregas ainda não bastam para dizer.
  </p>
  ${figuraPermutacao()}
  <p>
    Para o intervalo, o truque parecido é o <strong>bootstrap</strong>. Sorteie de cada grupo uma amostra do mesmo tamanho,
    com reposição, e refaça a diferença. Depois de milhares de vezes, o intervalo de 95% vai do percentil 2,5 ao 97,5. Ele
    serve para medianas e outras medidas sem fórmula, mas não para 6 valores por grupo. Onde mais ele falha está em
    <a href="#/estatistica/amostragem-intervalos">Amostragem e intervalos de confiança</a>.
  </p>

  <h3>Dois modelos nos mesmos exemplos: McNemar</h3>
  <p>
    O modelo antigo e o novo passaram pelos mesmos 500 chamados. O antigo acertou 400, e o novo, 416. Os chamados em que os
    dois acertam, ou os dois erram, não dizem qual é o melhor. Sobram aqueles em que eles discordam: 18 que só o antigo
    acertou (b) e 34 que só o novo acertou (c). Se os modelos fossem iguais, seria meio a meio.
  </p>
  <div class="formula">χ² = (b − c)² ÷ (b + c)<br />= (18 − 34)² ÷ 52 = 4,92</div>
  <p>
    Com 1 grau de liberdade, p = 0,027: há evidência de melhora. O teste z, que trataria os 500 chamados como 1.000 diferentes,
    daria p = 0,19.
  </p>

  <h2>Espiar o resultado custa caro</h2>
  <p>
    O teste está no ar há quatro dias, e o painel mostra p = 0,04. Dá para parar e comemorar? Não, se a regra é parar no
    primeiro p abaixo de 0,05: cada olhada dá mais uma chance ao acaso. A figura mostra 20 <strong>testes A/A</strong>
    simulados. Neles as duas versões são iguais, e todo resultado significativo é falso.
  </p>
  ${figuraEspiar()}
  <p>
    No projeto guiado, são 3.000 testes A/A de 10 dias. Quem olhou só no fim teve ${porcento(espiar.noFim, 1)} de falsos
    positivos. Quem parou no primeiro sinal teve ${porcento(espiar.em5)} com 5 olhadas e
    <strong>${porcento(espiar.em10, 1)}</strong> com 10. Há duas saídas:
  </p>
  <ul>
    <li>
      <strong>Marcar a data.</strong> Calcule o n antes e leia o p-valor uma vez, no fim. Até lá, olhe o painel só para ver se
      algo quebrou.
    </li>
    <li>
      <strong>Subir o limite.</strong> Na regra de Pocock, quem olha 10 vezes só encerra o teste quando |z| passa de 2,56.
      No projeto, os falsos positivos caíram para ${porcento(espiar.comLimite, 1)}. O preço é planejar mais usuários para
      ter o mesmo poder.
    </li>
  </ul>
  <p>
    Mesmo que o n chegue cedo, deixe o teste no ar por semanas inteiras: quem compra na terça não é quem compra no domingo. E
    desconfie do <strong>efeito novidade</strong>. Um botão novo atrai cliques por ser novo, e a diferença some quando todos
    se acostumam. Olhe o efeito semana a semana.
  </p>

  <h2>Antes do resultado, confira o sorteio</h2>
  <p>
    Com o sorteio, os dois grupos só diferem na versão que viram e no acaso. É o que permite dizer que a versão
    <em>causou</em> a diferença. Dois defeitos estragam isso.
  </p>
  <p>
    <strong>A divisão saiu torta.</strong> Um teste planejado meio a meio terminou com 101.200 usuários em A e 98.800 em B.
    Parece pouco, mas um sorteio honesto quase nunca se afasta tanto da metade: o qui-quadrado dá p = 8 × 10⁻⁸. É o
    <strong>SRM</strong>, de <em>sample ratio mismatch</em>. Costuma ser um defeito: a página B não abre em alguns celulares,
    ou um redirecionamento perde gente. Se os que faltam são de um tipo só, os grupos já não se comparam. Ache a causa antes
    de ler qualquer resultado.
  </p>
  <p>
    <strong>A conta usa outra unidade.</strong> O sorteio foi por usuário, mas o painel mostra a conversão por sessão. Dez
    sessões de uma pessoa não são dez pessoas. Elas se parecem, e o erro padrão sai pequeno demais. É o erro de unidade de análise.
    No projeto,
    ${porcento(unidade.sessao)} dos testes A/A por sessão deram significativos. O <strong>método delta</strong>, que mede a
    variação entre usuários, devolveu a taxa para ${porcento(unidade.usuario, 1)}.
  </p>

  <h2>Mais precisão com os mesmos usuários</h2>
  <p>
    Um cliente gasta R$ 10 por mês, outro, R$ 500. Essa variação esconde o efeito, mas boa parte dela já se conhecia antes do
    teste. O <strong>CUPED</strong> a desconta:
  </p>
  <div class="formula">y ajustado = y − θ × (x − x̄)<br />θ = cov(y, x) ÷ var(x)</div>
  <p>
    Aqui y é a receita do cliente durante o teste, e x, o que ele gastou no mês anterior. Se a correlação entre os dois é ρ
    (aqui, a de Pearson), sobra 1 − ρ² da variância. No projeto, ρ = 0,79 e sobram 38%: é como ter 2,7 vezes os usuários.
  </p>
  ${figuraCuped()}
  <p>
    O sorteio não olhou para x, e por isso a média dele é quase igual nos dois grupos: descontá-lo não cria nem apaga efeito.
    Mas x tem que ser medido <strong>antes</strong> do teste. Um dado que a novidade pode mudar levaria embora parte do efeito.
  </p>
  <p>
    Outra ideia, para métricas de cauda longa, é <strong>winsorizar</strong>: pôr um teto nos valores, por exemplo no percentil
    99. Ela nem sempre ajuda muito. No projeto, o poder só foi de ${porcento(winsorizar.antes)} para
    ${porcento(winsorizar.depois)}: o teto cortou a variação, mas cortou junto o que os maiores clientes gastaram a mais.
  </p>

  <h2>Muitas métricas, muitos alarmes</h2>
  <p>
    Um painel com 20 métricas faz 20 testes. Se elas forem independentes e nada tiver mudado, a chance de pelo menos uma dar p
    &lt; 0,05 é 1 − 0,95²⁰ ≈ 64%. Por isso, escolha <strong>uma métrica principal</strong> antes de começar. Nas outras,
    corrija o limite:
  </p>
  <ul>
    <li>
      <strong>Bonferroni:</strong> com m métricas, aprove só p &lt; α ÷ m, o que dá no mesmo que multiplicar cada p por m.
      A chance de <em>algum</em> alarme falso fica abaixo de α.
    </li>
    <li>
      <strong>Benjamini-Hochberg:</strong> ordene os p-valores, ache o maior k em que o k-ésimo menor é no máximo q × k ÷ m e
      aprove os k menores. Em cada experimento, uma fração das <em>aprovadas</em> é falsa (zero, se nada passa). Em média,
      essa fração é no máximo q.
    </li>
  </ul>
  <p>
    <strong>Na mão:</strong> cinco métricas têm p = 0,001, 0,012, 0,021, 0,20 e 0,45. Com q = 5%, os limites são 0,01, 0,02,
    0,03, 0,04 e 0,05, e as três primeiras passam. Bonferroni, com 0,05 ÷ 5 = 0,01, só aprovaria a primeira.
  </p>
  <p>No projeto, o checkout novo muda de verdade 2 das 20 métricas. Em média, por experimento:</p>
  <table>
    <tr>
      <th>Regra</th>
      <th>Efeitos reais achados, de 2</th>
      <th>Alarmes falsos</th>
    </tr>
    ${regras.map(
      ([nome, [reais, falsos]]) => html`
        <tr>
          <td>${nome}</td>
          <td>${formatar(reais)}</td>
          <td>${formatar(falsos)}</td>
        </tr>
      `,
    )}
  </table>

  <h2>Confiar ou não no resultado, por perguntas</h2>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Se sim</th>
      <th>Se não</th>
    </tr>
    <tr>
      <td>1. A divisão dos usuários bate com a planejada?</td>
      <td>Vá para a 2.</td>
      <td>Pare e ache o defeito no sorteio.</td>
    </tr>
    <tr>
      <td>2. A conta usa a unidade que foi sorteada?</td>
      <td>Vá para a 3.</td>
      <td>Refaça por usuário, ou use o método delta.</td>
    </tr>
    <tr>
      <td>3. O teste chegou ao n e à data planejados?</td>
      <td>Vá para a 4.</td>
      <td>Espere, ou use um limite feito para várias olhadas.</td>
    </tr>
    <tr>
      <td>4. O intervalo da diferença exclui o zero?</td>
      <td>Vá para a 5.</td>
      <td>Falta evidência. Se ainda cabe no intervalo um ganho que interessa, faltam usuários.</td>
    </tr>
    <tr>
      <td>5. Até o menor ganho do intervalo paga a mudança?</td>
      <td>Lance.</td>
      <td>Compare o ganho provável com o custo.</td>
    </tr>
  </table>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>O sorteio separa causa de coincidência.</li>
        <li>Dá para saber antes quantos usuários são precisos.</li>
        <li>A permutação serve a qualquer métrica.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Efeitos pequenos pedem dezenas de milhares de usuários.</li>
        <li>Espiar ou trocar de métrica no meio estraga o teste, e o p-valor não avisa.</li>
        <li>
          Nem tudo se sorteia. Sem sorteio, o caminho é a
          <a href="#/estatistica/inferencia-causal">inferência causal</a>.
        </li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    De volta à loja: 5.000 visitantes por grupo, 500 compras em A e 570 em B.
  </p>
  <ol>
    <li>
      <strong>Taxas:</strong> 500 ÷ 5.000 = 0,100 e 570 ÷ 5.000 = 0,114. A diferença é 0,014, ou 1,4 ponto percentual.
    </li>
    <li><strong>Taxa dos dois grupos juntos:</strong> 1.070 ÷ 10.000 = 0,107.</li>
    <li><strong>Erro padrão:</strong> √(0,107 × 0,893 × (1/5.000 + 1/5.000)) = 0,006182.</li>
    <li><strong>z:</strong> 0,014 ÷ 0,006182 = <strong>2,26</strong>.</li>
    <li>
      <strong>p-valor:</strong> 2 × (1 − Φ(z)) = 2 × 0,01177 = <strong>0,0235</strong>, com o z sem arredondar.
    </li>
    <li>
      <strong>Intervalo de 95%:</strong> 0,014 ± 1,96 × 0,006181, ou de <strong>0,2 a 2,6 pontos</strong>.
    </li>
  </ol>
  ${figuraExemplo()}
  <p>
    Rejeitamos H0: há evidência de que a página nova vende mais. A decisão, porém, sai do intervalo. Um ganho de 0,2 ponto talvez não pague a
    mudança, e um de 2,6 paga com folga. Com as mesmas taxas e só 1.000 visitantes por grupo, p seria 0,31. Experimente no
    <a href="#/estatistica/testes-hipotese-ab/laboratorio">laboratório</a>.
  </p>

  <h2>Como usar no código</h2>
  <p>
    Os testes vêm do <code>scipy</code> e do <code>statsmodels</code>, e não do scikit-learn. O statsmodels não roda nos
    exercícios daqui: instale-o no seu computador.
  </p>
  ${codigo(TESTES_EM_PYTHON)}

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>O que o p-valor diz e não diz:</strong> a declaração de 2016 da associação americana de estatística, nas
      referências.
    </li>
    <li>
      <strong>Testes A/B em empresas:</strong> <em>Trustworthy Online Controlled Experiments</em>, de Ron Kohavi, Diane Tang e
      Ya Xu (2020), cobre SRM, efeito novidade e a escolha das métricas.
    </li>
    <li>
      <strong>CUPED, espiar, método delta e muitas métricas:</strong> os quatro artigos das referências, um para cada assunto.
    </li>
    <li>
      <strong>Mais de duas versões ou de duas respostas:</strong> a próxima lição,
      <a href="#/estatistica/testes-tabelas">Testes para tabelas</a>.
    </li>
  </ul>
`;
