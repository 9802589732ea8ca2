/*
 * Builds the theory page on contingency tables as one long HTML template, with a Python sample and
 * three figures placed where the text discusses them. The table of plans and the figures draw on
 * computed values from the figures module, whereas the prose and the worked sums are typed by
 * hand. Changing the measurements therefore updates only part of the page, and the sentences
 * around it must be checked as well. The template sits inside a function, so figures are drawn
 * when the page is requested, not on import.
 */
import { formatar } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { figuraFalsosPositivos, figuraMudaram, figuraResiduos, planos } from './figuras';

/**
 * Sample shown to the reader through codigo, not run by this module: the results in its comments
 * are typed and must match the prose. Dividing by min(tab.shape) − 1 leaves n alone for the 3 × 2
 * plan table, so V = √(91.6 ÷ 6,000) ≈ 0.124. The McNemar call passes the 11 who got worse out of
 * 47 who changed, leaving out the clients who answered the same. The chisquare call gets no
 * expected counts, so it assumes equal days: 700 calls ÷ 7 = 100 each, giving 16.14.
 */
const TABELAS_EM_PYTHON = py`
  import numpy as np
  import pandas as pd
  from scipy import stats
  from sklearn.feature_selection import SelectKBest, chi2

  # df tem um cliente por linha: plano, canal, pagamento e cancelou
  tab = pd.crosstab(df['plano'], df['cancelou'])

  # Independência, sem a correção de Yates, que mudaria o V das tabelas 2 × 2
  qui2, p, gl, esperados = stats.chi2_contingency(tab, correction=False)  # 91.6…, 1.2…e-20 e 2
  n = tab.to_numpy().sum()
  v = np.sqrt(qui2 / (n * (min(tab.shape) - 1)))  # 0.123…

  # Fisher: [com defeito, sem defeito] de cada fornecedor
  stats.fisher_exact([[2, 58], [3, 3]]).pvalue  # 0.0040…

  # McNemar exato: 11 pioraram e 36 melhoraram
  stats.binomtest(11, 11 + 36, 0.5).pvalue  # 0.00034…

  # Aderência: os chamados da semana, por igual entre os dias?
  stats.chisquare([125, 105, 104, 100, 108, 78, 80]).pvalue  # 0.0130…

  # As 5 colunas de 0 e 1 mais ligadas ao cancelamento
  X = pd.get_dummies(df[['plano', 'canal', 'pagamento']])
  filtro = SelectKBest(chi2, k=5).fit(X, df['cancelou'])
  print(X.columns[filtro.get_support()])
  # plano_basico, plano_premium, canal_loja, pagamento_boleto, pagamento_cartao
`;

/**
 * Quantas vezes mais que o prometido o qui-quadrado dá p < 0,001 em 60 e 6 peças com 8% de defeito: a soma exata das
 * binomiais é 0,0056.
 */
const EXAGERO = 5.6;

/**
 * Rows of the plan table are nested templates made by mapping over planos: counts are formatted
 * here, but taxa arrives as text and must not be formatted again. The hand calculation beside it
 * repeats the first row, (519 − 400.8)² ÷ 400.8 = 34.9, so both must move together. EXAGERO is a
 * ratio, 0.0056 ÷ 0.001 = 5.6, and goes through formatar rather than porcento because the sentence
 * reads it as "times more". The letters b and c in the McNemar formula must keep the meaning they
 * have in the figure's cells, worse and better.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Uma operadora quer saber por que os clientes cancelam. Será o plano? Ela conta, em cada plano, quantos cancelaram e quantos
    ficaram. Duas variáveis de categoria cruzadas assim formam uma <strong>tabela de contingência</strong>: cada casa diz
    quantas pessoas têm aquela combinação. Canal de atendimento por resultado do contato é outra. Fornecedor por defeito,
    também.
  </p>
  <p>
    A pergunta é sempre a mesma: a distribuição de uma variável muda com a outra, ou a diferença cabe no acaso? Há um teste para
    cada situação:
  </p>
  <ul>
    <li><strong>Qui-quadrado de independência:</strong> o de todo dia, para tabelas de qualquer tamanho.</li>
    <li><strong>Exato de Fisher:</strong> para tabelas pequenas.</li>
    <li><strong>McNemar:</strong> para as mesmas pessoas, medidas duas vezes.</li>
    <li><strong>Qui-quadrado de aderência:</strong> para uma variável só, contra uma distribuição esperada.</li>
  </ul>
  <p>
    Nenhum deles diz se a associação é grande. Isso é com o <strong>V de Cramér</strong>, que faz para categorias o que a
    <a href="#/estatistica/correlacao">Correlação</a> faz para números.
  </p>

  <h2>Intuição</h2>
  <p>
    Se o plano não importasse, todos os planos perderiam a mesma fração dos clientes, a fração geral. Isso dá a contagem
    <strong>esperada</strong> de cada casa, E. O <strong>qui-quadrado</strong> mede quanto as contagens observadas, O, se
    afastam dela:
  </p>
  <div class="formula">
    E<sub>ij</sub> = linha<sub>i</sub> × coluna<sub>j</sub> ÷ n<br />χ² = Σ (O − E)² ÷ E<br />gl = (linhas − 1) × (colunas − 1)
  </div>
  <p>
    Linha<sub>i</sub> e coluna<sub>j</sub> são os totais, e a soma passa por todas as casas. Cada quadrado é dividido por E
    porque 20 clientes a mais são muito onde se esperavam 10, e quase nada onde se esperavam 10.000.
  </p>
  <p>
    Se não há associação, χ² segue, aproximadamente, a distribuição qui-quadrado com gl <strong>graus de liberdade</strong>. O
    p-valor é a área à direita do valor observado. Os graus de liberdade contam quantas casas são livres: com os totais dados, as
    outras saem por diferença.
  </p>
  <p>
    <strong>Conta à mão:</strong> a operadora tem 6.000 clientes, e 789 cancelaram, ou 13,15%. No plano básico são 3.048
    clientes. Esperavam-se 3.048 × 789 ÷ 6.000 = 400,8 cancelamentos, e houve 519. Só essa casa soma (519 − 400,8)² ÷ 400,8 =
    34,9.
  </p>
  <table class="tabela compacta">
    <tr>
      <th>Plano</th>
      <th>Total</th>
      <th>Saídas</th>
      <th>Esperado</th>
      <th>Taxa</th>
    </tr>
    ${planos.map(
      ({ nome, clientes, cancelaram, esperado, taxa }) => html`
        <tr>
          <td>${nome}</td>
          <td>${formatar(clientes, 0)}</td>
          <td>${cancelaram}</td>
          <td>${formatar(esperado, 1)}</td>
          <td>${taxa}</td>
        </tr>
      `,
    )}
  </table>
  <p>
    As seis casas, três de quem cancelou e três de quem ficou, dão χ² = <strong>91,6</strong>. Com 2 graus de liberdade, p =
    10⁻²⁰. O acaso não faz isso: plano e cancelamento estão associados.
  </p>

  <h2>Onde está a diferença: os resíduos ajustados</h2>
  <p>
    O qui-quadrado resume a tabela inteira num número. Ele diz que há associação, mas não onde. Para isso, olhe cada casa pelo
    <strong>resíduo ajustado</strong>:
  </p>
  <div class="formula">r = (O − E) ÷ EP<br />EP = √[E × (1 − linha ÷ n)<br />× (1 − coluna ÷ n)]</div>
  <p>
    É a diferença medida em erros padrão, isto é, um z. Sem associação, uma casa só passa de ±2 umas 5 vezes em 100. As que
    passam são as que fogem do esperado. Numa tabela 2 × 2 as quatro casas têm o mesmo resíduo, a menos do sinal, e o quadrado
    dele é o próprio χ².
  </p>
  ${figuraResiduos()}

  <h2>Significativo não é forte: o V de Cramér</h2>
  <p>
    Dobre todas as contagens de uma tabela. As taxas não mudam, mas χ² dobra e o p despenca. O p mistura duas coisas: o tamanho da
    associação e a quantidade de dados. O <strong>V de Cramér</strong> fica só com a primeira:
  </p>
  <div class="formula">V = √(χ² ÷ (n × (k − 1)))</div>
  <p>
    Aqui k é o menor entre o número de linhas e o de colunas. V vai de 0, sem associação, a 1, quando uma variável determina a
    outra. Numa tabela 2 × 2 ele é |φ|, a correlação, sem o sinal, entre as duas variáveis escritas como 0 e 1.
  </p>
  <ul>
    <li>
      <strong>O plano da operadora:</strong> V = √(91,6 ÷ 6.000) = <strong>0,124</strong>. A associação é clara e modesta: muita
      gente do básico fica, e há quem cancele o premium.
    </li>
    <li>
      <strong>Uma base de 200 mil clientes:</strong> três grupos cancelam 10,0%, 10,4% e 9,8%. O teste dá p = 0,004, e V =
      <strong>0,007</strong>. A diferença existe e não importa.
    </li>
  </ul>
  <p>
    Com muitos dados, quase tudo é significativo. Quem diz se vale a pena agir é o V, junto com as taxas. O V de 0,124
    parece pouco, mas a taxa do básico é 2,5 vezes a do premium.
  </p>

  <h2>Tabelas pequenas: o exato de Fisher</h2>
  <p>
    O p do qui-quadrado é uma aproximação, e ela piora quando se espera pouco de alguma casa. A regra clássica pede todas as
    casas esperadas acima de 5. Veja dois fornecedores: o A mandou 60 peças, 2 com defeito; o B mandou 6, 3 com defeito. Se eles
    fossem iguais, B teria em média 5 × 6 ÷ 66 = 0,45 defeito.
  </p>
  <p>
    O <strong>teste exato de Fisher</strong> não aproxima: conta. São 66 peças, 5 com defeito. Se o fornecedor não importa, as 6
    peças de B são 6 quaisquer das 66. Com os totais fixos assim, o número de defeitos de B segue a distribuição
    <strong>hipergeométrica</strong>. C(n, k) é o número de jeitos de escolher k coisas entre n.
  </p>
  <p>
    <strong>Conta à mão:</strong> a chance de as 6 peças de B trazerem exatamente 3 dos 5 defeitos é
  </p>
  <div class="formula">C(5, 3) × C(61, 3) ÷ C(66, 6)<br />= 10 × 35.990 ÷ 90.858.768<br />= 0,00396</div>
  <p>
    O p soma as tabelas tão prováveis quanto a observada, ou menos. Aqui, faltam as de 4 e de 5 defeitos em B, e p =
    <strong>0,0041</strong>. O qui-quadrado sem correção dá 0,00004, cem vezes menos. Com a correção de Yates, que tira 0,5 de
    cada diferença O − E, dá 0,0009.
  </p>
  <p>E quando os fornecedores são iguais? Quantas vezes cada teste acha uma diferença que não existe?</p>
  ${figuraFalsosPositivos()}
  <p>
    No projeto, em 1.000 tabelas de 60 e 6 peças sem diferença real, o qui-quadrado rejeitou 5,7% das vezes, perto dos 5%
    prometidos. Fisher rejeitou só 1,6%. Com os totais fixos, há poucas tabelas possíveis e poucos valores de p, e quase
    nunca um deles cai logo abaixo de 5%.
  </p>
  <p>
    O qui-quadrado parece melhor, mas nessas tabelas o p dele só é confiável perto de 0,05: um p abaixo de 0,001 aparece
    ${formatar(EXAGERO, 1)} vezes mais do que devia. Na prática:
  </p>
  <ul>
    <li><strong>todas as casas esperadas acima de 5:</strong> qui-quadrado;</li>
    <li><strong>2 × 2 com alguma casa esperada pequena:</strong> Fisher, para ter um p confiável;</li>
    <li>
      <strong>tabela maior com casas pequenas:</strong> um teste de permutação, como o da última etapa do projeto.
    </li>
  </ul>

  <h2>As mesmas pessoas duas vezes: McNemar</h2>
  <p>
    A operadora redesenhou o app e perguntou "satisfeito?" aos mesmos 400 clientes, antes e depois. Quem respondeu igual nas duas
    vezes não diz nada sobre a mudança. Sobra quem mudou de ideia:
  </p>
  ${figuraMudaram()}
  <p>
    Se o redesenho não fez diferença, cada pessoa que mudou é uma moeda honesta: metade para melhor, metade para pior. É o
    <strong>teste de McNemar</strong>:
  </p>
  <div class="formula">
    b = satisfeito → insatisfeito<br />c = insatisfeito → satisfeito<br />sob H0, b ~ Binomial(b + c; 0,5)<br />χ² ≈ (|b − c| −
    1)² ÷ (b + c)
  </div>
  <p>
    O − 1 é a correção de continuidade, como a de Yates. Com muitos discordantes ela pesa pouco, e a lição de testes A/B a dispensa.
    Com b = 11 e c = 36, o teste exato, o da binomial, dá p = <strong>0,00035</strong>. E se alguém esquecer os pares e fizer o
    qui-quadrado comum, como se as 800 respostas fossem de 800 clientes diferentes? Dá p = <strong>0,047</strong>. Por pouco, ele
    não acharia nada.
  </p>
  <p>
    McNemar também compara dois classificadores no mesmo conjunto de teste: b e c são os exemplos que só um deles acertou. Há um
    exemplo em <a href="#/estatistica/testes-hipotese-ab">Testes de hipótese e A/B</a>.
  </p>

  <h2>Aderência: uma variável contra o esperado</h2>
  <p>
    Às vezes há uma variável só, e a dúvida é se ela segue certas proporções. A conta é a mesma, com (categorias − 1) graus de
    liberdade. Na semana, a central da operadora recebeu 700 chamados: 125 na segunda, depois 105, 104, 100, 108, 78 no sábado e 80
    no domingo.
  </p>
  <ul>
    <li>
      <strong>Espalham-se por igual?</strong> Seriam 100 por dia. χ² = (25² + 5² + 4² + 0² + 8² + 22² + 20²) ÷ 100 = 16,14. Com 6
      graus de liberdade, p = <strong>0,013</strong>: não.
    </li>
    <li>
      <strong>Seguem as proporções do ano passado?</strong> p = <strong>0,998</strong>: nada indica que a semana tenha sido
      diferente.
    </li>
  </ul>
  <p>
    Você já viu esse teste. Conferir se os usuários de um teste A/B se dividiram meio a meio, o SRM, é uma aderência com 50% e 50%
    esperados.
  </p>

  <h2>Em ML: escolher variáveis categóricas</h2>
  <p>
    Há dezenas de variáveis de categoria, e você quer saber quais merecem entrar no modelo. Um filtro rápido é o qui-quadrado de
    cada uma contra o alvo. O <code>SelectKBest</code> com <code>chi2</code> faz uma conta parecida, coluna por coluna, depois de
    codificar as categorias em 0 e 1.
  </p>
  <p>
    São muitos testes, e alguns dão p abaixo de 0,05 por acaso. Controle os falsos positivos. No projeto,
    <a href="#/estatistica/testes-hipotese-ab/teoria">Benjamini-Hochberg</a> aprovou, entre
    8 variáveis, exatamente as 3 que influem no cancelamento: plano, pagamento e canal. Dois cuidados:
  </p>
  <ul>
    <li>com muitos dados, o p aprova quase tudo. Olhe também o V;</li>
    <li>
      uma variável fraca sozinha pode ajudar junto com outras, e um teste de cada vez não vê isso. Para comparar conjuntos de
      variáveis, veja <a href="#/ml/feature-engineering">Feature engineering</a>.
    </li>
  </ul>
  <p class="destaque">
    <strong>Converta as contagens para <code>float</code> antes de multiplicar.</strong> No Python desta página, o inteiro padrão do
    numpy tem 32 bits e só vai até uns 2 bilhões. Um produto como n × (ad − bc)², de um atalho do qui-quadrado 2 × 2, passa disso e
    dá um número errado, sem aviso.
  </p>

  <h2>Qual teste usar, por perguntas</h2>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Se sim</th>
      <th>Se não</th>
    </tr>
    <tr>
      <td>1. As duas medidas são das mesmas pessoas? (antes e depois, dois modelos nos mesmos exemplos)</td>
      <td>McNemar.</td>
      <td>Vá para a 2.</td>
    </tr>
    <tr>
      <td>2. É uma variável só, contra proporções esperadas?</td>
      <td>Qui-quadrado de aderência.</td>
      <td>Vá para a 3.</td>
    </tr>
    <tr>
      <td>3. Alguma casa esperada fica abaixo de 5?</td>
      <td>Exato de Fisher na 2 × 2, permutação nas maiores.</td>
      <td>Qui-quadrado de inde&shy;pendência.</td>
    </tr>
    <tr>
      <td>4. Deu p &lt; 0,05?</td>
      <td>Olhe o V de Cramér e os resíduos ajustados.</td>
      <td>Olhe o intervalo da diferença das taxas: talvez a amostra seja pequena.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Explorar categorias contra o alvo:</strong> plano, canal, região, forma de pagamento.
    </li>
    <li><strong>Testes A/B de sim ou não com mais de duas versões.</strong></li>
    <li>
      <strong>Controle de qualidade:</strong> defeitos por fornecedor, turno ou máquina, muitas vezes com contagens pequenas.
    </li>
    <li>
      <strong>Antes e depois nas mesmas pessoas:</strong> uma pesquisa repetida, dois avaliadores, dois modelos no mesmo conjunto
      de teste.
    </li>
    <li>
      <strong>Conferir uma distribuição:</strong> a divisão de um teste A/B, os dias da semana, os lançamentos de um dado.
    </li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Aceita qualquer número de categorias.</li>
        <li>A conta cabe numa tabela: esperado, diferença, soma.</li>
        <li>Fisher e a permutação cobrem as tabelas pequenas.</li>
        <li>Os resíduos ajustados mostram onde está a diferença.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>O p não mede o tamanho da associação.</li>
        <li>Com casas pequenas, o qui-quadrado é só aproximado.</li>
        <li>Ele não diz o sentido da associação, nem a causa.</li>
        <li>Supõe observações independentes, uma por pessoa.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Uma campanha sorteou 80 clientes em dois grupos e mandou um cupom a um deles. O cupom mudou as compras?
  </p>
  ${tabela(
    ['', 'Comprou', 'Não comprou', 'Total'],
    [
      ['Com cupom', '30', '10', '40'],
      ['Sem cupom', '15', '25', '40'],
      ['Total', '45', '35', '80'],
    ],
  )}
  <ol>
    <li>
      <strong>Esperado:</strong> 40 × 45 ÷ 80 = 22,5 compras e 40 × 35 ÷ 80 = 17,5 não compras. Os grupos têm o mesmo tamanho, e
      as duas linhas esperam o mesmo.
    </li>
    <li>
      <strong>Cada casa:</strong> (30 − 22,5)² ÷ 22,5 = 2,50 e (10 − 17,5)² ÷ 17,5 = 3,21. As de baixo dão o mesmo.
    </li>
    <li>
      <strong>Soma:</strong> χ² = 2 × (2,50 + 3,21) = <strong>11,43</strong>, sem arredondar no meio. Com 1 grau de liberdade, p =
      <strong>0,0007</strong>.
    </li>
    <li>
      <strong>Tamanho:</strong> V = √(11,43 ÷ 80) = <strong>0,38</strong>, uma associação forte. As taxas são 75% e 37,5%.
    </li>
    <li>
      <strong>Conferência:</strong> todas as casas esperadas passam de 5, e o qui-quadrado serve. Fisher dá p = 0,0014, com a mesma
      conclusão.
    </li>
  </ol>
  <p>
    Mude as contagens no <a href="#/estatistica/testes-tabelas/laboratorio">laboratório</a> e veja quando os dois testes começam a
    discordar.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    Os testes vêm do <code>scipy</code>. O scikit-learn só usa o qui-quadrado para filtrar variáveis.
  </p>
  ${codigo(TABELAS_EM_PYTHON)}
  <p class="destaque">
    <strong>Cada linha de <code>df</code> tem que ser outra pessoa, ou outro item.</strong> Um cliente repetido dez vezes conta como
    dez, e o qui-quadrado sai otimista demais. O motivo está em
    <a href="#/estatistica/amostragem-intervalos">Amostragem e intervalos</a>.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Com mais exemplos e exercícios:</strong> o capítulo 6 do <em>OpenIntro Statistics</em>, um livro gratuito, é sobre
      inferência com categorias.
    </li>
    <li>
      <strong>Mais fundo:</strong> <em>Categorical Data Analysis</em>, de Alan Agresti, vai das tabelas à razão de chances e à
      regressão logística.
    </li>
    <li>
      <strong>Na origem:</strong> os artigos de Pearson (1900), Fisher (1922) e McNemar (1947), nas referências.
    </li>
  </ul>
`;
