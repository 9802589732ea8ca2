/*
 * Produces the full theory page of the lesson, from the idea of standard error to the choice of an
 * interval, with a worked example and a Python listing. Measured results from the project are
 * written into the prose through the number formatters, the t quantiles are computed on the spot,
 * and the two charts are inserted where the text discusses them. Constants and the listing are
 * prepared when the module loads; the page itself is put together when `teoria` is called. Many
 * other numbers are typed into the sentences, so a new run of the project updates just part of the
 * text.
 */
import { formatar, porcento } from '../../../src/formato';
import { tQuantil } from '../../../src/labs/math/estatistica';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/amostragem-intervalos';
import { coberturaCom5, figuraCobertura, figuraVies } from './figuras';

/**
 * The names taken out here feed sentences that also state conclusions. "Desta vez, ele acertou" is
 * true only while `amostra.verdade` lies between `amostra.ic[0]` and `amostra.ic[1]`, and the
 * remark that the model's result on new customers is inside the interval needs `modelo.comNovos`
 * between the two ends of `modelo.ic`. Both pairs are read as lower end first, upper end second.
 * The bootstrap coverage is not taken out here; the text reads it straight from `medidas`, next to
 * the constant for the 10.000-sample run.
 */
const { amostra, coberturaDaT, desvio, lojas, pesquisa, modelo } = medidas;

/**
 * A conta da etapa 4 do projeto com 10.000 amostras: 60 gastos e 2.000 reamostras de cada uma, sorteadas com
 * `np.random.default_rng(0)`.
 */
const COBERTURA_DA_MEDIANA = 0.949;

/**
 * This is text shown to the reader through `codigo`, so nothing in this module runs it, and the
 * results in its comments are typed. The first one matches the worked example: mean 12, standard
 * error 1.140 and quantile 2.776 for df = 5 − 1 give 12 ± 3.17, or 8.83 to 15.17. `np.arange(2000)
 * // 4` numbers 500 customers with four rows each. In the AUC loop the same drawn indices `i` pick
 * both labels and scores, which keeps every score with its own label. Resamples with a single
 * class are skipped, so `aucs` can end up with fewer than 2000 values.
 */
const INTERVALOS_EM_PYTHON = py`
  import numpy as np
  from scipy import stats
  from sklearn.datasets import make_classification
  from sklearn.linear_model import LogisticRegression
  from sklearn.metrics import roc_auc_score
  from sklearn.model_selection import GroupShuffleSplit, train_test_split
  from statsmodels.stats.proportion import proportion_confint

  # Uma média: a t de Student
  tempos = [12, 15, 9, 14, 10]
  print(stats.t.interval(0.95, df=4, loc=np.mean(tempos), scale=stats.sem(tempos)))  # 8.83 e 15.17

  # Uma proporção, 5 em 50: Wilson
  print(proportion_confint(5, 50, method='wilson'))  # 0.0435 e 0.2136

  # Uma mediana: o bootstrap
  gastos = np.random.default_rng(1).lognormal(4, 0.6, 60)
  boot = stats.bootstrap((gastos,), np.median, n_resamples=2000, method='percentile', random_state=0)
  print(boot.confidence_interval)

  # Uma classe rara, e quatro linhas de dados por cliente
  X, y = make_classification(n_samples=2000, weights=[0.9], flip_y=0.1, random_state=0)
  cliente = np.arange(2000) // 4

  # A mesma proporção da classe rara no treino e no teste
  X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.2, stratify=y, random_state=0)

  # Ou: nenhum cliente nos dois lados
  divisao = GroupShuffleSplit(n_splits=1, test_size=0.2, random_state=0)
  treino, teste = next(divisao.split(X, y, groups=cliente))

  # O intervalo da AUC: reamostre os exemplos de teste
  p = LogisticRegression().fit(X_treino, y_treino).predict_proba(X_teste)[:, 1]
  r = np.random.default_rng(0)
  aucs = []
  for _ in range(2000):
      i = r.integers(0, len(y_teste), len(y_teste))
      if len(set(y_teste[i])) == 2:  # sem as duas classes, não há AUC
          aucs.append(roc_auc_score(y_teste[i], p[i]))
  print(np.percentile(aucs, [2.5, 97.5]))
`;

/**
 * Being a function, it computes the table and both charts anew on each call. The table passes
 * 0.975 to `tQuantil` because a two-sided 95% interval leaves 2.5% in each tail, and n − 1 because
 * that is the t's degrees of freedom: n = 5 uses 4 and gives 2.776. The model's accuracy is
 * `modelo.acertos / 500`, so that typed 500 must stay equal to the size of the project's test set;
 * 380 hits would read as 76%. The design-effect example is typed as well: 1 + 24 × 0.12 = 3.88,
 * and 1000 ÷ 3.88 is about 258.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Quanto gasta, em média, um cliente? Que parte deles está satisfeita? Quanto um modelo vai acertar nos casos que ainda
    não viu? Quase nunca dá para medir a <strong>população</strong> inteira. Mede-se uma <strong>amostra</strong>, e com ela
    se estima o número da população. Aí aparecem sempre duas perguntas:
  </p>
  <ol>
    <li>
      <strong>A que distância da verdade a estimativa pode estar, só pelo sorteio?</strong> É o erro amostral. O erro padrão o
      mede, e o intervalo de confiança o resume.
    </li>
    <li>
      <strong>A amostra representa a população?</strong> Se não, há viés de seleção. Nenhum intervalo o mostra, e nenhum
      tamanho de amostra o corrige.
    </li>
  </ol>
  <p>
    Em machine learning, as duas estão por toda parte. A acurácia em 500 exemplos de teste é uma estimativa. E um treino
    com dados mal colhidos ensina ao modelo uma população que não é a de produção.
  </p>

  <h2>Intuição</h2>
  <p>
    Sorteie 400 clientes de uma rede de lojas e calcule o gasto médio. Sorteie outros 400: a média muda um pouco. Se você
    repetisse isso milhares de vezes, as médias formariam uma distribuição, a
    <strong>distribuição amostral da média</strong>. O desvio padrão dela é o <strong>erro padrão</strong>:
  </p>
  <div class="formula">EP(média) = σ ÷ √n ≈ s ÷ √n</div>
  <p>
    O σ é o desvio da população, que ninguém conhece. No lugar dele entra s, o desvio da amostra. E é por isso que basta
    <em>uma</em> amostra para saber quanto as outras variariam.
  </p>
  <p>
    Pelo <a href="#/estatistica/distribuicao-normal">teorema central do limite</a>, com n grande essa distribuição é quase
    normal. Então a média da amostra fica a menos de 1,96 erro padrão da verdadeira em 95% das amostras. Vire a frase ao
    contrário e você tem o <strong>intervalo de 95%</strong>:
  </p>
  <div class="formula">média ± 1,96 × EP</div>
  <p>Com n pequeno, o 1,96 dá lugar ao quantil da t de Student com n − 1 graus de liberdade, da próxima seção.</p>
  <p>
    No projeto guiado, 400 clientes gastaram em média R$&nbsp;${formatar(amostra.media)}, com erro padrão de
    R$&nbsp;${formatar(amostra.ep)}. O intervalo vai de R$&nbsp;${formatar(amostra.ic[0])} a R$&nbsp;${formatar(amostra.ic[1])}. A rede é
    simulada, e a média verdadeira é conhecida: R$&nbsp;${formatar(amostra.verdade)}. Desta vez, ele acertou.
  </p>
  <p>
    <strong>O que são os 95%:</strong> o método acerta em 95% das vezes. Um intervalo já calculado contém a média verdadeira
    ou não contém, e você não sabe qual dos dois. Para dizer "há 95% de chance de a média estar aqui", é preciso outro tipo
    de intervalo, o de credibilidade, que vem do
    <a href="#/estatistica/probabilidade-bayes">Teorema de Bayes</a>.
  </p>
  <p>
    <strong>O preço da precisão:</strong> n está dentro de uma raiz. Para cortar o erro pela metade, são precisos quatro
    vezes mais dados: de 400 para 1.600 clientes.
  </p>

  <h2>A t de Student: amostras pequenas</h2>
  <p>
    Com 5 valores, o desvio s muda muito de uma amostra para outra. Às vezes ele sai pequeno demais, e o intervalo sai
    estreito demais. A <strong>t de Student</strong> compensa isso com quantis maiores. Estes são os de 95%:
  </p>
  <table>
    <tr>
      <th>n</th>
      <th>Quantil</th>
    </tr>
    ${[5, 10, 30, 100].map(
      (n) => html`
        <tr>
          <td>${n}</td>
          <td>${formatar(tQuantil(0.975, n - 1), 3)}</td>
        </tr>
      `,
    )}
    <tr>
      <td>∞ (a normal)</td>
      <td>1,960</td>
    </tr>
  </table>
  <p>
    Com amostras de 5 valores de uma população normal, a conta é exata. O intervalo com 1,96 acerta
    ${porcento(coberturaCom5.normal, 1)} das vezes; o da t, ${porcento(coberturaCom5.t, 1)}.
  </p>
  <p>
    A t supõe dados normais. Com uma cauda longa, como a de gastos ou de tempos de resposta, e n pequeno, nem ela chega lá.
    Na etapa 2 do projeto, o intervalo t do gasto acertou ${porcento(coberturaDaT.com5)} das vezes com n&nbsp;=&nbsp;5, e só com
    n = 400 chegou a ${porcento(coberturaDaT.com400, 1)}.
  </p>

  <h2>Proporções: Wald e Wilson</h2>
  <p>
    Numa amostra de n clientes, k pediram reembolso. A proporção é p̂ = k ÷ n, e o erro padrão dela, √(p̂(1&nbsp;−&nbsp;p̂)&nbsp;÷&nbsp;n). O
    intervalo p̂ ± 1,96 × EP é o de <strong>Wald</strong>. Ele falha quando a proporção é pequena, que é justamente o caso de
    fraudes, defeitos, reembolsos e cliques. Com 0 casos em 100, dá [0; 0]: certeza absoluta a partir de 100 clientes.
  </p>
  <p>
    O problema é medir a incerteza com o próprio p̂. Em 1927, Wilson fez a pergunta ao contrário: com que proporções
    verdadeiras esta amostra seria plausível? O intervalo dele junta todas elas:
  </p>
  <div class="formula">
    centro = (<var>p̂</var> + z²/2n) ÷ (1 + z²/n)<br />
    raiz = √(<var>p̂</var>(1 − <var>p̂</var>)/n + z²/4n²)<br />
    metade = z × raiz ÷ (1 + z²/n)
  </div>
  <p><strong>Na mão</strong>, com 5 casos em 50: p̂ = 0,10 e z² = 1,96² = 3,8416.</p>
  <ul>
    <li><strong>Wald:</strong> 0,10 ± 1,96 × 0,0424 = [1,7%; 18,3%].</li>
    <li>
      <strong>Wilson:</strong> o centro é (0,10 + 0,0384) ÷ 1,0768 = 0,1285. A metade da largura é 1,96 × √(0,0018 +
      0,000384) ÷ 1,0768 = 0,0851. O intervalo é [4,3%; 21,4%], mais longe do zero.
    </li>
  </ul>
  <p>
    Com 0 em 100, Wilson dá [0; 3,7%]. Para fazer de cabeça, há a <strong>regra do três</strong>: com 0 casos em n, a
    proporção fica abaixo de 3 ÷ n, com 95% de confiança. Aqui, abaixo de 3%. É um pouco menos que os 3,7% porque ela só tem
    limite de cima, e põe ali os 5% de erro inteiros.
  </p>
  ${figuraCobertura()}
  <p>
    A última linha da figura é de outro tipo de erro, o de tratar clientes da mesma loja como independentes. Ele volta mais
    adiante.
  </p>
  <p>
    E não é só com proporções raras. Brown, Cai e DasGupta (2001) mostram que Wald falha em certos valores de p até com n
    grande. Use Wilson por padrão, ou o de Agresti-Coull, que é parecido.
  </p>

  <h2>Bootstrap: o intervalo sem fórmula</h2>
  <p>
    Qual é o erro padrão de uma mediana? E o de um percentil, da AUC de um modelo, da razão entre duas médias? Não há fórmula
    simples. O <strong>bootstrap</strong>, de 1979, usa a amostra como se ela fosse a população:
  </p>
  <ol>
    <li>Sorteie n valores da amostra, com reposição. Alguns se repetem, outros ficam de fora.</li>
    <li>Calcule a estatística nessa reamostra.</li>
    <li>
      Repita B = 2.000 vezes. O intervalo de 95% vai do percentil 2,5 ao 97,5 dos resultados.
    </li>
  </ol>
  <p>
    Na etapa 4 do projeto, o bootstrap da mediana do gasto, com 60 clientes, acertou
    ${porcento(medidas.coberturaDoBootstrap)} das vezes em 200 amostras, e ${porcento(COBERTURA_DA_MEDIANA)} em 10.000. Ele
    falha em três casos:
  </p>
  <ul>
    <li>
      <strong>Amostras muito pequenas.</strong> Com 10 valores, as reamostras são sempre combinações dos mesmos 10, e o
      intervalo costuma sair estreito demais.
    </li>
    <li>
      <strong>Estatísticas que dependem dos extremos.</strong> O máximo de uma reamostra nunca passa do maior valor da
      amostra. O da população passa.
    </li>
    <li>
      <strong>Dados dependentes</strong>, como séries temporais ou clientes da mesma loja. Neles, reamostre blocos ou grupos
      inteiros.
    </li>
  </ul>

  <h2>Como sortear a amostra</h2>
  <p>Há quatro desenhos principais. O projeto mediu o efeito de cada um:</p>
  <table>
    <tr>
      <th>Desenho</th>
      <th>Como</th>
      <th>Efeito no erro</th>
      <th>Medido no projeto</th>
    </tr>
    <tr>
      <td>Aleatória simples</td>
      <td>Todo cliente tem a mesma chance.</td>
      <td>É a refe&shy;rência: s ÷ √n.</td>
      <td>Com n = 300, a média varia com desvio de R$ ${formatar(desvio.simples)} (etapa 5).</td>
    </tr>
    <tr>
      <td>Estrati&shy;ficada</td>
      <td>Sorteia-se dentro de cada região, em proporção ao tamanho dela.</td>
      <td>Menor, se as regiões diferem.</td>
      <td>
        R$ ${formatar(desvio.estratificada)}: ${porcento(desvio.razaoDasVariancias)} da variância da simples (etapa 5).
      </td>
    </tr>
    <tr>
      <td>Por conglo&shy;merados</td>
      <td>Sorteiam-se lojas e entre&shy;vistam-se todos os clientes delas.</td>
      <td>Maior: clientes da mesma loja se parecem.</td>
      <td>1.000 clientes valeram uns ${lojas.clientesQueValem} (etapa 6).</td>
    </tr>
    <tr>
      <td>Por conve&shy;niência</td>
      <td>Quem respondeu, quem estava à mão.</td>
      <td>Um viés que não diminui com n.</td>
      <td>31 mil respostas erraram 20 vezes mais que 500 sorteados (etapa 7).</td>
    </tr>
  </table>
  <p>
    <strong>Estratificar</strong> ajuda quando as médias dos estratos são bem diferentes. A diferença entre eles deixa de
    depender do acaso, porque cada um entra com a sua parte exata. A estimativa é Σ W × média do estrato, em que W é a parte do
    estrato na população. Ela serve também quando um estrato foi entrevistado demais de propósito, desde que os pesos W sejam
    os da população. Em machine learning, é o <code>stratify=y</code> do <code>train_test_split</code>, que mantém uma classe
    rara na mesma proporção no treino e no teste.
  </p>
  <p>
    <strong>Sortear conglomerados</strong> sai barato, mas cada entrevista informa menos. O <strong>efeito do desenho</strong>
    (deff) resume a perda:
  </p>
  <div class="formula">deff = 1 + (m − 1) × ICC<br />n efetivo = n ÷ deff</div>
  <p>
    O m é o tamanho do grupo, e a ICC, a correlação intraclasse, é a parte da variação que está entre os grupos. Com 25
    clientes por loja e ICC de 0,12, deff = 1 + 24 × 0,12 = 3,88. Mil entrevistas valem 258 sorteadas uma a uma.
  </p>
  <p>
    Quem trata as mil como independentes obtém um intervalo estreito demais. No projeto, ele acertou só
    ${porcento(lojas.ingenua)} das vezes; feito com as médias das lojas, ${porcento(lojas.certa)}. Nos
    <a href="#/estatistica/testes-hipotese-ab">testes A/B</a>, o mesmo engano se chama erro de unidade de análise: sortear
    usuários e contar cliques.
  </p>

  <h2>Viés de seleção: o paradoxo do big data</h2>
  <p>
    Uma pesquisa de satisfação foi por e-mail a 500 mil clientes, e 31 mil responderam. Só que o insatisfeito responde mais.
    A nota média das respostas foi ${formatar(pesquisa.media)}; a verdadeira era ${formatar(pesquisa.verdade)}. Quinhentos
    clientes sorteados e entrevistados por telefone erraram, em média, ${formatar(pesquisa.erroDos500)}:
  </p>
  ${figuraVies()}
  <p>
    Em 2018, Xiao-Li Meng fez a conta. Numa amostra grande e enviesada, o erro depende da fração da população que respondeu e
    da correlação entre responder e o valor medido. O número de respostas, sozinho, não conta. Por isso 31 mil respostas
    enviesadas valem menos que algumas centenas sorteadas. O paradoxo está no intervalo: com tantos dados ele fica
    estreitíssimo, em volta do número errado, porque só mede o acaso do sorteio. E não houve sorteio.
  </p>
  <p>
    Em machine learning, o mesmo viés vem escondido nos dados de treino. Um modelo de crédito só vê quem foi aprovado, e nunca
    os recusados. As avaliações de um produto são só de quem comprou. Os registros de uma recomendação só têm o que o sistema
    antigo mostrou. Pergunte sempre quem ficou de fora dos dados, e por quê.
  </p>

  <h2>Quantos dados são precisos?</h2>
  <p>
    Vire a fórmula do intervalo ao contrário e ela diz o n para uma margem E. Para uma proporção, com 95% de confiança, o pior
    caso é p = 0,5. Se a população é pequena, de tamanho N, uma segunda conta desconta isso:
  </p>
  <div class="formula">n = 1,96² × p(1 − p) ÷ E²<br />n final = n ÷ (1 + (n − 1) ÷ N)</div>
  <ul>
    <li>
      <strong>±3 pontos:</strong> n = 3,8416 × 0,25 ÷ 0,0009 = 1.067,1, ou seja, <strong>1.068</strong> entrevistas. É por isso
      que tantas pesquisas de opinião ouvem umas mil pessoas, numa cidade de 1 milhão ou num país de 200 milhões.
    </li>
    <li>
      <strong>±3 pontos, com só 5.000 clientes:</strong> 1.068 ÷ (1 + 1.067 ÷ 5.000) = <strong>881</strong>, já arredondado para
      cima.
    </li>
    <li><strong>±1 ponto:</strong> 9.604. Um terço da margem custa nove vezes mais.</li>
  </ul>

  <h2>A acurácia do modelo também tem intervalo</h2>
  <p>
    A acurácia no teste é uma proporção: acertos ÷ n. Na etapa 8 do projeto, o modelo acertou ${modelo.acertos} de 500 clientes,
    ou ${porcento(modelo.acertos / 500, 1)}. O intervalo de Wilson é [${porcento(modelo.ic[0], 1)};
    ${porcento(modelo.ic[1], 1)}]. Em 100 mil clientes novos, ele acertou ${porcento(modelo.comNovos, 1)}, que está dentro do
    intervalo.
  </p>
  <ul>
    <li>
      <strong>76% contra 77%</strong> nos mesmos 500 exemplos não separa dois modelos. Para compará-los no mesmo teste, use o
      teste pareado de McNemar, explicado em <a href="#/estatistica/testes-hipotese-ab">Testes de hipótese</a>.
    </li>
    <li>
      <strong>Uma margem de ±1 ponto</strong> pediria cerca de ${formatar(modelo.testePara1Ponto / 1000, 0)} mil exemplos de
      teste.
    </li>
    <li><strong>Para a AUC, o F1 ou o erro médio</strong>, faça o bootstrap dos exemplos de teste.</li>
  </ul>

  <h2>Qual intervalo usar, por perguntas</h2>
  <table>
    <tr>
      <th>Pergunta</th>
      <th>Se sim</th>
      <th>Se não</th>
    </tr>
    <tr>
      <td>1. A amostra foi sorteada, ou ao menos não depende do que se mede?</td>
      <td>Vá para a 2.</td>
      <td>Pare. O problema é o viés, e não o intervalo. Refaça a coleta ou corrija com pesos conhecidos.</td>
    </tr>
    <tr>
      <td>2. As observações são independentes?</td>
      <td>Vá para a 3.</td>
      <td>Use o grupo como unidade (a média por loja, por usuário) ou faça o bootstrap por grupo.</td>
    </tr>
    <tr>
      <td>3. É uma proporção?</td>
      <td>Wilson.</td>
      <td>Vá para a 4.</td>
    </tr>
    <tr>
      <td>4. É uma média, com n razoável e sem cauda muito longa?</td>
      <td>t de Student.</td>
      <td>Vá para a 5.</td>
    </tr>
    <tr>
      <td>5. É uma mediana, um percentil, uma AUC ou outra estatística sem fórmula?</td>
      <td>Bootstrap, com os percentis.</td>
      <td>É uma média de cauda longa: junte mais dados ou use o <a href="#/estatistica/distribuicao-normal/teoria">bootstrap-t</a>, que corrige a assimetria. O log daria o intervalo da mediana.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Sempre que publicar um número estimado:</strong> uma média, uma taxa, uma acurácia. "76%, com intervalo de 95% de
      72% a 80%" diz muito mais que "76%".
    </li>
    <li>
      <strong>Antes de coletar:</strong> a conta do tamanho da amostra diz quantas entrevistas, rótulos ou exemplos de teste a
      margem pede.
    </li>
    <li>
      <strong>Ao separar treino e teste:</strong> estratifique pela classe, e separe por grupo quando um cliente ou paciente tem
      várias linhas.
    </li>
    <li><strong>Ao herdar dados:</strong> antes de qualquer conta, pergunte como eles foram coletados.</li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>A incerteza vem junto com a estimativa.</li>
        <li>Mil observações sorteadas dão uma margem de 3 pontos, seja qual for o tamanho da população.</li>
        <li>O bootstrap serve para quase toda estatística.</li>
        <li>Estratificar reduz o erro sem entrevistar mais ninguém.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>O intervalo só mede o acaso do sorteio, e não o viés.</li>
        <li>A leitura certa (o método acerta em 95% das vezes) é fácil de distorcer.</li>
        <li>Com cauda longa ou n pequeno, ele acerta menos do que promete.</li>
        <li>Supor independência onde ela não existe encolhe o intervalo.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>Cinco ligações sorteadas de uma central de atendimento duraram 12, 15, 9, 14 e 10 minutos. Qual é a duração média?</p>
  <ol>
    <li><strong>Média:</strong> 60 ÷ 5 = 12.</li>
    <li>
      <strong>Desvios até a média:</strong> 0, 3, −3, 2 e −2. Ao quadrado: 0, 9, 9, 4 e 4. A soma é 26.
    </li>
    <li><strong>Desvio amostral:</strong> s = √(26 ÷ 4) = √6,5 = 2,55.</li>
    <li><strong>Erro padrão:</strong> 2,55 ÷ √5 = 2,55 ÷ 2,236 = 1,140.</li>
    <li><strong>Quantil:</strong> 2,776, o da t com 4 graus de liberdade. Com a normal, seria 1,96.</li>
    <li>
      <strong>Intervalo:</strong> 12 ± 2,776 × 1,140 = 12 ± 3,17 = <strong>[8,83; 15,17] minutos</strong>. Com 1,96 sairia
      [9,77; 14,23], mais estreito e errado mais vezes.
    </li>
  </ol>
  <p>
    E com quatro vezes mais ligações? Com 20 e o mesmo desvio, a margem cairia de ±3,17 para ±1,19 minuto, a menos da metade.
    A raiz de n a divide por 2, e o quantil da t também encolhe, de 2,776 para 2,093.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    Os intervalos vêm do SciPy e do statsmodels. O scikit-learn entra no sorteio do treino e do teste e no bootstrap de uma
    métrica. O statsmodels não faz parte do Python desta página: rode o exemplo no seu computador.
  </p>
  ${codigo(INTERVALOS_EM_PYTHON)}
  <p class="destaque">
    Um intervalo estreito não prova que a amostra é boa. Ele só diz que o sorteio, se houve sorteio, deixou pouca incerteza.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>O básico:</strong> os capítulos 1 (amostragem e desenho de estudos) e 5 (inferência e intervalos) do
      <em>OpenIntro Statistics</em>, livro gratuito que está nas referências.
    </li>
    <li>
      <strong>Bootstrap:</strong> <em>An Introduction to the Bootstrap</em>, de Bradley Efron e Robert Tibshirani, e o artigo de
      1979, nas referências.
    </li>
    <li>
      <strong>Proporções:</strong> o artigo de Brown, Cai e DasGupta explica por que Wald falha e o que usar no lugar dele.
    </li>
    <li>
      <strong>Amostragem de pesquisas:</strong> <em>Sampling: Design and Analysis</em>, de Sharon Lohr, cobre estratos,
      conglomerados e pesos.
    </li>
    <li><strong>Viés de seleção em grande escala:</strong> o artigo de Meng (2018), nas referências.</li>
  </ul>
`;
