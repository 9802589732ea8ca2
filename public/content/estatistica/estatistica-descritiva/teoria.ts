/*
 * Builds the HTML of the descriptive statistics theory page as one template string returned by an
 * exported function. Measured numbers come from the guided project's medidas object, are
 * destructured once when the module loads, and are formatted where the prose or a table quotes
 * them. The garbage table is produced row by row by a helper that also looks back at the previous
 * row, so the order of its source rows matters. Charts come from the figure functions, called
 * while the page is being built, and a Python sample is passed through codigo near the end. Many
 * other numbers are typed straight into the text and don't follow medidas.
 */
import { inteiro, n1, p1, porcento } from '../../../src/formato';
import { codigo, forte, html, py } from '../../texto';
import { medidas } from '../projetos/estatistica-descritiva';
import {
  figuraExemplo,
  figuraLatencias,
  figuraQuarteto,
  figuraRenda,
  figuraSalarios,
  figuraTurmas,
} from './figuras';

/**
 * Sharing these values with the project keeps the page and the exercise quoting the same results.
 * The template sets the form each one must have: timeouts and the error rates are fractions, since
 * porcento also receives ratios such as ate / de - 1, while latencia.media, latencia.mediana and
 * both p95 values are printed with no formatting and so must arrive ready to show. Each variacao
 * entry is a pair, with the mean's variation at index 0 and the median's at index 1. After a
 * change in medidas, reread the sentences around these values, because claims such as "mais que
 * dobram" or "8% do volume" are fixed text.
 */
const { latencia, timeouts, semTimeouts, mediana, p95, erros, p95De20, lixo, variacao } = medidas;
/**
 * From here on the rates are text, so they can be joined into a sentence but no longer compared or
 * averaged; the averages on the page come from erros.media and erros.doServico instead. The order
 * of erros.servidores is kept, and the next constant depends on it.
 */
const taxas = erros.servidores.map((taxa) => porcento(taxa, 2));
/**
 * Takes the last rate without comparing anything, so it is the largest only while erros.servidores
 * keeps its highest rate at the end. The page prints taxas.slice(0, -1) joined by commas, then
 * "e", then this value: rates a, b, c, d, e read as "a, b, c, d e e", with no rate repeated. The
 * assertion covers at(), which gives undefined for an empty list, and the surrounding prose also
 * counts on there being five servers.
 */
const maiorTaxa = taxas.at(-1)!;

/** Em negrito, a primeira vez em que cada medida se perde. */
const linhaDoLixo = ([fracao, ...valores]: readonly number[], i: number) => {
  // The fraction has already been split off, so j counts from 0 at the first measure while the
  // same measure sits at j + 1 in the full row. The index i comes from lixo.map(linhaDoLixo) and
  // must be the row's position in lixo itself: passing a filtered or reordered copy would make the
  // look-back below read the wrong row.
  const celulas = valores.map((valor, j) => {
    // A thousand is the line between a measure that still describes the sensor and one that is
    // lost. Readings have mean 100 and deviation 10, while a garbage value is 1,000,000, so a
    // single bad reading in 1,000 already lifts the mean to about 0.999 × 100 + 1,000 = 1,099.9. A
    // measure that holds stays far below the limit, and one that breaks jumps well past it. If the
    // sensor's scale or the garbage value changes, this limit has to change in both places where
    // it appears.
    if (valor < 1000) return n1(valor);
    // Bold goes only to a value whose measure was still under the limit one row earlier. With a
    // mean of 100 in one row, 10,099 in the next and 50,095 after that, 10,099 is bold and 50,095
    // is plain. This marks the first loss as long as the rows go from less garbage to more and a
    // lost measure never recovers. The first row has no predecessor: lixo[-1] is undefined and
    // indexing it would throw, so all the measures in that row must be below 1,000.
    return lixo[i - 1]![j + 1]! < 1000 ? forte(inteiro(valor)) : inteiro(valor);
  });
  // Names follow the storage order of a lixo row after its fraction: mean, median, trimmed mean,
  // deviation, MAD. Destructuring goes by position alone, so swapping two columns in medidas would
  // put numbers under the wrong heading with no type error. Here mediana is a formatted cell and
  // hides the module-level mediana, the object that holds the cache and modelo medians.
  const [media, mediana, aparada, desvio, mad] = celulas;
  // The cells are put in the order of the table's headings, which differs from storage: MAD moves
  // up beside the median, and the deviation goes last. The two robust measures can then be read
  // side by side. Any change to this array needs the same change in the th row inside teoria. The
  // fraction is formatted apart because it is a share of the readings and must not go through the
  // limit of 1,000.
  return html`<tr>${[porcento(fracao!), media, mediana, mad, aparada, desvio].map((celula) => `<td>${celula}</td>`)}</tr>`;
};

/**
 * Uses the same five scores as the solved example on the page, so the results written in its
 * comments must agree with that section. The squared distances to the mean 7.6 add up to 9.2:
 * divided by 4 they give 2.3 and a deviation of 1.516, divided by 5 they give 1.84 and 1.356. The
 * quartiles are 7 and 8, so the IQR is 1, the limits are 5.5 and 9.5, and only 10 falls outside.
 * Those results are typed by hand, so editing the data means working them out again.
 */
const MEDIDAS_EM_PYTHON = py`
  import numpy as np
  import pandas as pd
  from sklearn.preprocessing import StandardScaler

  df = pd.DataFrame({'nota': [6, 7, 7, 8, 10], 'horas': [2, 3, 3, 5, 8]})
  nota = df['nota']

  print(df.describe())         # contagem, média, desvio, mínimo, quartis e máximo
  print(nota.median())         # mediana: 7.0
  print(nota.mode().tolist())  # moda: [7]
  print(nota.std())            # 1.516… (pandas: ddof=1, divide por n − 1)
  print(np.std(nota))          # 1.356… (numpy: ddof=0, divide por n)

  q1, q3 = nota.quantile([0.25, 0.75])
  iqr = q3 - q1
  fora = (nota < q1 - 1.5 * iqr) | (nota > q3 + 1.5 * iqr)
  print(nota[fora].tolist())   # outliers do boxplot: [10]

  scaler = StandardScaler().fit(df)
  print(scaler.mean_)          # as médias aprendidas: [7.6 4.2]
`;

/**
 * Being a function, it calls the figure builders and formats the numbers on each call, not when
 * the module is imported. Hand-written results need care when an example changes. The six salaries
 * add up to 62,500, which gives the mean of 10,417, and the median is (2,500 + 2,800) ÷ 2 = 2,650.
 * The note after the Python sample rests on the two divisors: for score 10, z is 2.4 ÷ 1.517 ≈
 * 1.58 with pandas and 2.4 ÷ 1.356 ≈ 1.77 with StandardScaler, hence "mais perto de zero".
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    A estatística descritiva resume um conjunto de dados em poucos números. Eles respondem a três perguntas: onde
    fica o centro, quanto os valores se espalham e se algum está longe demais dos outros.
  </p>
  <p>
    É sempre o primeiro passo de um projeto de machine learning. Um modelo aprende com a coluna que receber, mesmo
    que ela esteja cheia de erros. Antes de treinar, conheça os dados.
  </p>

  <h2>Intuição</h2>
  <p>
    Uma pequena empresa paga R$ 2.000, 2.200, 2.500, 2.800 e 3.000 aos cinco funcionários. O dono tira R$ 50.000.
    Como resumir esses seis salários?
  </p>
  <ul>
    <li>
      <strong>Média:</strong> R$ 10.417. Ninguém ganha perto disso. O salário do dono é um <em>outlier</em>, um valor
      muito distante dos outros, e puxa a média para o lado dele.
    </li>
    <li>
      <strong>Mediana:</strong> R$ 2.650, o valor do meio depois de ordenar. Aqui o meio são dois salários, 2.500 e
      2.800, e a mediana é a média deles. Ela é robusta a outliers: o dono poderia ganhar o dobro, e ela não mudaria.
    </li>
    <li><strong>Desvio padrão:</strong> a distância típica de um valor até a média.</li>
    <li>
      <strong>Quartis:</strong> cortam os dados ordenados em quatro partes iguais. De Q1 a Q3 ficam os 50% centrais,
      e a largura desse trecho é o <strong>IQR</strong>, o intervalo interquartil.
    </li>
  </ul>
  ${figuraSalarios()}
  <p>
    O centro sozinho engana. Duas turmas podem ter média 7 e ser muito diferentes: numa, todos tiraram perto disso; na
    outra, há quem tirou 4 e quem tirou 10. O desvio padrão separa as duas.
  </p>
  ${figuraTurmas()}
  <p>
    Muitas colunas reais também não são simétricas. Renda, preço de imóvel, duração de visita e valor de compra se
    acumulam de um lado, e uns poucos valores se esticam para o outro. Com a cauda à direita, a média costuma passar da
    mediana; com a cauda à esquerda, ficar abaixo dela. Comparar as duas é o teste de assimetria mais rápido.
  </p>
  ${figuraRenda()}
  <p><strong>O que isso muda em machine learning:</strong></p>
  <ul>
    <li>
      Preencha os valores faltantes de uma coluna assimétrica com a mediana:
      <code>SimpleImputer(strategy="median")</code>.
    </li>
    <li>
      Uma transformação como <code>np.log1p</code> encurta a cauda e deixa a coluna mais simétrica. Isso ajuda modelos
      lineares e o KNN.
    </li>
    <li>
      Os erros de um modelo também podem ser assimétricos. Olhe a mediana e os percentis deles, e não só a média.
    </li>
  </ul>

  <h2>Fórmula</h2>
  <p>A média soma os n valores e divide por n:</p>
  <div class="formula">x̄ = (x₁ + x₂ + … + xₙ) / n</div>
  <p>
    A variância é a média das distâncias até o centro, ao quadrado. Há duas, a da amostra (s²) e a da população
    inteira (σ²), cuja média se escreve μ:
  </p>
  <div class="formula">s² = Σ(xᵢ − x̄)² / (n − 1)<br />σ² = Σ(xᵢ − μ)² / n</div>
  <p>O desvio padrão volta à unidade dos dados. O z-score diz a quantos desvios da média um valor está:</p>
  <div class="formula">desvio padrão = √variância<br />IQR = Q3 − Q1<br />z = (x − x̄) / s</div>
  <p>A regra do boxplot chama de outlier um valor x quando:</p>
  <div class="formula">x &lt; Q1 − 1,5·IQR &nbsp;ou<br />x &gt; Q3 + 1,5·IQR</div>
  <p>O coeficiente de variação compara a dispersão de grupos com médias diferentes:</p>
  <div class="formula">CV = desvio padrão / média</div>
  <p class="destaque">
    <strong>Por que n − 1?</strong> Uma amostra fica sempre mais perto da própria média do que da média da população.
    Dividir por n subestimaria a variação da população; dividir por n − 1 corrige isso (é a correção de Bessel). O
    <code>.std()</code> do pandas divide por n − 1 (<code>ddof=1</code>), e o <code>np.std()</code> do numpy, por n
    (<code>ddof=0</code>). A mesma coluna dá dois desvios, e muita gente se surpreende.
  </p>

  <h2>Sempre olhe o gráfico</h2>
  <p>
    Todo resumo joga fora a forma dos dados. A prova clássica é de 1973: o quarteto de Anscombe, quatro conjuntos com as
    mesmas médias, as mesmas variâncias, a mesma correlação e a mesma reta de regressão.
  </p>
  ${figuraQuarteto()}
  <p>
    Em 2017, Matejka e Fitzmaurice foram além: fizeram conjuntos com estatísticas iguais até a segunda casa decimal, um em forma de
    dinossauro, outro de estrela, outro de círculo. Antes de resumir, desenhe. Para uma coluna, um histograma. Para
    duas, um gráfico de dispersão. Para comparar grupos, um boxplot de cada um.
  </p>

  <h2>Quanto lixo cada medida aguenta</h2>
  <p>
    O <strong>ponto de ruptura</strong> de uma medida é a menor fração de valores absurdos capaz de levá-la para
    qualquer lugar. O da média é zero: basta um valor enorme. O da mediana é quase 50%. Entre as duas há meios-termos:
  </p>
  <ul>
    <li>
      <strong>Média aparada:</strong> descarta uma fração α dos valores em cada ponta e tira a média do resto. Aguenta
      uma fração α de lixo.
    </li>
    <li>
      <strong>Média winsorizada:</strong> em vez de descartar as pontas, troca cada valor delas pelo valor do corte.
    </li>
  </ul>
  <p>
    No projeto guiado deste tópico, você mede isso. Um sensor fez 1.000 leituras, com média 100 e desvio 10, e uma parte
    delas é trocada por 1.000.000. Em negrito, onde cada medida se perde:
  </p>
  <table>
    <tr>
      <th>Lixo</th>
      <th>Média</th>
      <th>Mediana</th>
      <th>MAD × 1,4826</th>
      <th>Aparada em 10%</th>
      <th>Desvio padrão</th>
    </tr>
    ${lixo.map(linhaDoLixo)}
  </table>
  <p>
    O <strong>MAD</strong> é a mediana das distâncias até a mediana. Multiplicado por 1,4826, ele equivale ao desvio
    padrão em dados normais, e resiste ao lixo como a mediana. Você vai reencontrá-lo em
    <a href="#/ml/deteccao-anomalias">Detecção de anomalias</a>.
  </p>
  <p>
    <strong>Mas não jogue o lixo fora às cegas.</strong> O resto do projeto acompanha um dia de requisições a um modelo
    de recomendação, e ${porcento(timeouts, 2)} delas são timeouts gravados como 30.000 ms. Eles mais que
    dobram a média, de ${n1(semTimeouts.media)} para ${latencia.media} ms, e não mexem na mediana,
    ${latencia.mediana} ms. Só que não são dados ruins: são a pior experiência do cliente. O painel certo mostra a
    mediana, os percentis altos e a taxa de timeouts, cada um no seu número.
  </p>

  <h2>Caudas pesadas: quando a média nem se estabiliza</h2>
  <p>
    A média de uma amostra se aproxima da média da população, com um erro que cai como 1 ÷ √n: quatro vezes mais dados,
    metade do erro. Isso vale quando a variância é finita. Renda, tamanho de arquivo, valor de sinistro e número de
    seguidores têm caudas tão pesadas que a variância é enorme, ou infinita. Uma distribuição de Pareto com α = 1,5, por
    exemplo, tem média finita e variância infinita.
  </p>
  <p>
    O projeto simula 500 dias de 1.000 valores cada e mede quanto o resumo muda de um dia para o outro (o coeficiente de
    variação entre os dias):
  </p>
  <table>
    <tr>
      <th>Distribuição</th>
      <th>Variação da média</th>
      <th>Variação da mediana</th>
    </tr>
    <tr>
      <td>Normal</td>
      <td>${p1(variacao.normal[0])}</td>
      <td>${p1(variacao.normal[1])}</td>
    </tr>
    <tr>
      <td>Log-normal</td>
      <td>${p1(variacao.lognormal[0])}</td>
      <td>${p1(variacao.lognormal[1])}</td>
    </tr>
    <tr>
      <td>Pareto (α = 1,5)</td>
      <td><strong>${p1(variacao.pareto[0])}</strong></td>
      <td>${p1(variacao.pareto[1])}</td>
    </tr>
  </table>
  <p>
    Na normal, a média é a medida mais precisa. Na Pareto, uma média que muda 15% de um dia para o outro pode ser só um
    cliente gigante que veio ou não veio. Nem esses 15% se repetem: outra semente pode dar o dobro. Com cauda pesada,
    acompanhe a mediana e os percentis, ou a média do logaritmo.
  </p>

  <h2>Dois grupos numa coluna</h2>
  <p>
    Quando quase ninguém fica perto da média, olhe o histograma. Uma cauda longa faz isso com um grupo só; dois picos são
    sinal de grupos misturados.
  </p>
  ${figuraLatencias()}
  <p>
    No projeto, a mediana das respostas que vêm do cache é ${n1(mediana.cache)} ms, e a das que o modelo calcula,
    ${n1(mediana.modelo)} ms. Um resumo das duas juntas não descreve nenhuma. Procure a variável que separa os grupos
    (cache, canal, tipo de cliente) e resuma cada um.
  </p>

  <h2>Média das razões ou razão das médias</h2>
  <p>Taxas, médias e percentis calculados por grupo não se combinam tirando a média deles.</p>
  <ul>
    <li>
      <strong>Taxas:</strong> os cinco servidores do projeto têm taxas de erro de ${taxas.slice(0, -1).join(', ')} e
      ${maiorTaxa}. A média simples delas é ${porcento(erros.media, 2)}. A taxa verdadeira, total de erros ÷ total de
      requisições, é ${porcento(erros.doServico, 2)}, porque o servidor dos ${maiorTaxa} atende só 8% do volume. A taxa
      geral é a média ponderada pelo volume: a razão das somas, e não a média das razões.
    </li>
    <li>
      <strong>Médias de grupos:</strong> o mesmo vale para o tempo médio de atendimento por loja, o tíquete médio por
      região e a nota média por turma. Ponderar ou não depende da pergunta: o tíquete médio de um cliente típico não é o
      de uma venda típica.
    </li>
    <li>
      <strong>Percentis:</strong> a média dos p95 dos cinco servidores é ${p95.mediaDosServidores} ms, e o p95 de todas
      as requisições, ${p95.doServico} ms. Nenhuma conta junta percentis. Guarde os dados brutos, histogramas com as
      mesmas faixas ou um esboço como o t-digest (de Ted Dunning, nas referências), que ferramentas de monitoramento
      usam para combinar os percentis de muitas máquinas.
    </li>
  </ul>
  <p>
    Quando os grupos diferem em tamanho e composição, a comparação pode até se inverter: uma opção ganha em cada grupo e
    perde no total. É o paradoxo de Simpson, explicado em
    <a href="#/estatistica/inferencia-causal/teoria">Inferência causal</a>. Ele reaparece em
    <a href="#/ml/regras-associacao">Regras de associação</a>.
  </p>

  <h2>Qual p95?</h2>
  <p>
    Não existe uma definição única de percentil. Em 1996, Hyndman e Fan catalogaram nove, que diferem em como decidem
    entre dois valores vizinhos da lista ordenada. O padrão do pandas e do numpy é a interpolação linear. No projeto, o
    p95 de 20 latências vai de ${n1(p95De20.de)} a ${n1(p95De20.ate)} ms conforme o método,
    ${porcento(p95De20.ate / p95De20.de - 1)} a mais; com 2.000 latências, os métodos concordam a menos de 1%. Numa
    amostra pequena, quem manda no p95 são os um ou dois maiores valores, e o método importa. Antes de comparar
    percentis de sistemas diferentes (o banco de dados, a ferramenta de monitoramento, o pandas), confira o método de
    cada um.
  </p>

  <h2>Qual resumo usar, por perguntas</h2>
  <table>
    <tr>
      <th>Pergunta</th>
      <th>Se sim</th>
      <th>Se não</th>
    </tr>
    <tr>
      <td>1. Há mais de um pico, ou uma variável que separa grupos?</td>
      <td>Resuma cada grupo separado.</td>
      <td>Vá para a 2.</td>
    </tr>
    <tr>
      <td>2. Há valores especiais (timeouts, códigos, sentinelas como −1)?</td>
      <td>Conte-os à parte, com uma taxa só deles, e resuma o resto.</td>
      <td>Vá para a 3.</td>
    </tr>
    <tr>
      <td>3. Há uma cauda longa (média bem acima da mediana)?</td>
      <td>Mediana, percentis e MAD, ou a média do logaritmo.</td>
      <td>Média e desvio padrão.</td>
    </tr>
    <tr>
      <td>4. Números de vários grupos vão ser combinados?</td>
      <td>Some numeradores e denominadores. Percentis, só a partir de dados brutos ou histogramas.</td>
      <td>Pronto.</td>
    </tr>
    <tr>
      <td>5. Percentis de sistemas diferentes vão ser comparados numa amostra pequena?</td>
      <td>Confira o método de cálculo.</td>
      <td>Use o padrão.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <table>
    <tr>
      <th>Situação</th>
      <th>O que usar</th>
    </tr>
    <tr>
      <td>Dados simétricos, sem outliers</td>
      <td>Média e desvio padrão</td>
    </tr>
    <tr>
      <td>Dados assimétricos ou com outliers (renda, preço de imóvel)</td>
      <td>Mediana e IQR</td>
    </tr>
    <tr>
      <td>Categorias (cor, cidade)</td>
      <td>Moda e contagens</td>
    </tr>
    <tr>
      <td>Comparar a variação de grupos com médias diferentes</td>
      <td>Coeficiente de variação</td>
    </tr>
    <tr>
      <td>Saber se um valor é comum ou extremo</td>
      <td>z-score ou a regra de 1,5·IQR</td>
    </tr>
  </table>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>É rápida e fácil de calcular.</li>
        <li>Revela erros e outliers antes que eles cheguem ao modelo.</li>
        <li>O boxplot e o histograma resumem tudo num olhar.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>A média e o desvio enganam quando há outliers.</li>
        <li>Poucos números escondem formas, como a de dois picos.</li>
        <li>Não diz nada da relação entre variáveis; isso é com a <a href="#/estatistica/correlacao/teoria">correlação</a>.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>Cinco alunos tiraram 6, 7, 7, 8 e 10. As contas que vamos fazer:</p>
  <div class="formula">
    média x̄ = Σx ÷ n<br />variância = Σ(x − x̄)² ÷ (n − 1)<br />desvio s = √variância<br />z = (x − x̄) ÷ s
  </div>
  <ol>
    <li><strong>Média:</strong> 38 ÷ 5 = 7,6.</li>
    <li><strong>Mediana e moda:</strong> o valor do meio é 7. A moda também é 7, que aparece duas vezes.</li>
    <li>
      <strong>Desvios até a média:</strong> −1,6, −0,6, −0,6, 0,4 e 2,4. Ao quadrado: 2,56, 0,36, 0,36, 0,16 e 5,76. A
      soma é 9,2.
    </li>
    <li><strong>Variância amostral:</strong> 9,2 ÷ 4 = 2,3. O <strong>desvio padrão</strong> é √2,3 ≈ 1,52.</li>
    <li><strong>z-score da nota 10:</strong> (10 − 7,6) ÷ 1,52 ≈ 1,58. Ela está 1,58 desvio acima da média.</li>
  </ol>
  ${figuraExemplo()}

  <h2>Como usar no scikit-learn</h2>
  <p>
    As medidas vêm do pandas e do numpy. No scikit-learn, a média e o desvio aparecem na padronização: o
    <code>StandardScaler</code> troca cada valor pelo z-score dele, coluna por coluna, antes de treinar um modelo
    sensível à escala.
  </p>
  ${codigo(MEDIDAS_EM_PYTHON)}
  <p class="destaque">
    O <code>StandardScaler</code> usa o desvio populacional, que divide por n, como o numpy. Se você refizer a conta com
    o <code>.std()</code> do pandas, os z-scores sairão um pouco mais perto de zero.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Resumir dados:</strong> o capítulo 2 do <em>OpenIntro Statistics</em>, livro gratuito que está nas
      referências.
    </li>
    <li>
      <strong>Olhar antes de resumir:</strong> os artigos de Anscombe e de Matejka e Fitzmaurice, nas referências, e o livro
      <em>Exploratory Data Analysis</em>, de John Tukey (1977), que apresentou o boxplot.
    </li>
    <li>
      <strong>Estatística robusta:</strong> <em>Introduction to Robust Estimation and Hypothesis Testing</em>, de Rand
      Wilcox, detalha as médias aparadas e winsorizadas e o MAD.
    </li>
    <li>
      <strong>Percentis:</strong> os artigos de Hyndman e Fan, sobre as definições, e de Dunning, sobre o t-digest, nas referências.
    </li>
    <li>
      <strong>Caudas pesadas:</strong> os capítulos 3 e 5 de <em>All of Statistics</em>, de Larry Wasserman, sobre
      esperança, variância e convergência, explicam quando a lei dos grandes números demora.
    </li>
  </ul>
`;
