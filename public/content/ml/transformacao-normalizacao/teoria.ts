/*
 * Produces the lesson text as one HTML template, with figures and measured results inserted along
 * the way. The measurements come from the guided project's `medidas`, unpacked once when the
 * module loads, and pass through number formatters before they reach the prose. The figure
 * functions run inside the template, so they are evaluated each time `teoria` is called. Not every
 * number is live: worked examples, the quantile AUC and several comparisons are written by hand
 * and need checking when the project's data or model changes.
 */
import { n1, n2, n3, n4, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/transformacao-normalizacao';
import { figuraEscada, figuraKnn, figuraReguas, figuraVale } from './figuras';

/**
 * Unpacked at load time, so the project module must already have been evaluated; an import from
 * there back to this file would risk reading `medidas` too early. The template still uses the full
 * `medidas` object for `escada`, `boosting` and `espremidas`. The name `kappa` here is the pair of
 * measured condition values, with and without scaling, not the illustrative 10 used in the valley
 * figure.
 */
const { iteracoes, kappa, logistica, knn, unidade, assimetria, lambdas, transformada, codificada, marcas } =
  medidas;

/**
 * A AUC da regressão logística do projeto, nos mesmos folds, depois de
 * QuantileTransformer(output_distribution='normal', random_state=0) nas cinco colunas.
 */
const AUC_QUANTIS = 0.7;

/**
 * Python shown to the reader, not run here; it uses `X_treino`, `y_treino`, `X_teste` and
 * `y_teste` without defining them. `ColumnTransformer` drops unlisted columns by default, so a new
 * feature must enter one of the groups. The log comes before `StandardScaler` because standardised
 * values can fall below −1, where `log1p` is undefined. `ordem` is spelled out because the encoder
 * would otherwise sort alphabetically. An integer `min_frequency` is a count of rows. The
 * `PowerTransformer` is fitted apart, only to print its λ values, and `modelo[-1]` is the
 * pipeline's last step, the regression.
 */
const NO_SCIKIT_LEARN = py`
  import numpy as np
  from sklearn.compose import ColumnTransformer
  from sklearn.linear_model import LogisticRegression
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import (FunctionTransformer, OneHotEncoder, OrdinalEncoder,
                                     PowerTransformer, RobustScaler, StandardScaler)

  caudas = ['potencia_kw', 'horas_uso', 'vibracao_mm_s']
  ordem = ['otimo', 'bom', 'regular', 'ruim']

  preparo = ColumnTransformer([
      ('log', make_pipeline(FunctionTransformer(np.log1p), StandardScaler()), caudas),
      ('robusto', RobustScaler(), ['desbalanco_pct']),
      ('padrao', StandardScaler(), ['temperatura_c']),
      ('ordinal', OrdinalEncoder(categories=[ordem]), ['condicao']),
      ('marca', OneHotEncoder(min_frequency=100, handle_unknown='infrequent_if_exist'), ['marca']),
  ])
  modelo = make_pipeline(preparo, LogisticRegression(max_iter=1000))
  modelo.fit(X_treino, y_treino)              # tudo é aprendido só com o treino
  print(modelo.score(X_teste, y_teste))

  # O λ que o Yeo-Johnson escolheria para cada coluna
  potencia = PowerTransformer().fit(X_treino[caudas])
  print(dict(zip(caudas, potencia.lambdas_.round(2))))

  # Bem abaixo de max_iter: o otimizador convergiu
  print(modelo[-1].n_iter_)
`;

/**
 * A function, so the figures are drawn on demand and not at import. `kappa.semEscala` is divided
 * by 1e10 because the text then prints "× 10¹⁰"; both must change together. In the one-hot table,
 * the column list in the inner `map` must follow the header order, boleto, cartao, pix: for the
 * first row, pix, the comparisons give 0, 0, 1. The solved example repeats the incomes held in
 * `TREINO` in the figures module, with 0.6, 0.53 and 1.4 typed by hand, so the two must be edited
 * together.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    A tabela está limpa: sem duplicatas, sem datas impossíveis. Mesmo assim, o modelo ainda não consegue lê-la. Uma coluna diz
    "São Paulo", outra vai de 0 a 1, outra chega a 50 mil. Falta pôr os dados na forma que o modelo entende, em três passos:
  </p>
  <ul>
    <li><strong>Codificação</strong>: transformar categorias em números.</li>
    <li><strong>Normalização ou padronização</strong>: pôr as colunas numéricas em escalas comparáveis.</li>
    <li>
      <strong>Transformação da distribuição</strong>: usar log, Box-Cox ou quantis para encolher caudas longas e tornar lineares
      as relações multiplicativas.
    </li>
  </ul>
  <p>
    Os dois primeiros são quase obrigatórios: a maioria dos modelos do scikit-learn só aceita números, e muitos mudam de resposta
    quando a escala muda. Criar colunas novas, como o gasto por pedido, é assunto de
    <a href="#/ml/feature-engineering">feature engineering</a>.
  </p>

  <h2>Intuição</h2>
  <p>
    Você precisa transformar cidades em números. Recife vira 1 e Curitiba vira 2. Pronto? Para um modelo linear, Curitiba agora é o
    dobro de Recife. Ninguém quis dizer isso, mas é o que está na tabela. O jeito certo depende do tipo da categoria:
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Tipo</th>
        <th>Exemplo</th>
        <th>Codificação</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>Nominal (sem ordem)</td>
        <td>cidade, cor</td>
        <td>
          One-hot: uma coluna de 0 e 1 para cada categoria, com <code>pd.get_dummies</code> ou <code>OneHotEncoder</code>
        </td>
      </tr>
      <tr>
        <td>Ordinal (com ordem)</td>
        <td>P &lt; M &lt; G</td>
        <td>Ordinal: 0, 1, 2, seguindo a ordem</td>
      </tr>
      <tr>
        <td>Dois valores</td>
        <td>sim ou não</td>
        <td>Uma só coluna de 0 e 1</td>
      </tr>
    </tbody>
  </table>
  <p>
    No one-hot, uma das colunas sobra. Se o cliente não é de Recife nem de Curitiba, e só há três cidades, ele é da terceira. Num
    modelo linear sem regularização, essa repetição é a <strong>armadilha das dummies</strong>: existem infinitos coeficientes com a
    mesma previsão. <code>drop_first=True</code> tira a primeira coluna e resolve.
  </p>
  <p>
    Outro cuidado é a quantidade. Uma coluna com 5.000 CEPs vira 5.000 colunas, quase todas de zeros. Nesse caso, junte as
    categorias raras ou use outra codificação.
  </p>
  <p>
    Com os números, o problema é o tamanho. A idade vai de 18 a 90 e a renda, de 1.000 a 50.000. Para um modelo que mede distâncias,
    uma diferença de R$ 500 pesa muito mais que uma de 50 anos. A renda decide sozinha quem se parece com quem. O laboratório desta
    lição mostra isso com quatro clientes.
  </p>

  <h2>Fórmula</h2>
  <p>O <strong>Min-Max</strong> leva o menor valor a 0 e o maior a 1:</p>
  <div class="formula">x' = (x − mínimo) ÷ (máximo − mínimo)</div>
  <p>
    A <strong>padronização</strong>, ou z-score, diz a quantos desvios da média o valor está. A coluna fica com média 0 e desvio 1:
  </p>
  <div class="formula">z = (x − média) ÷ desvio padrão</div>
  <p>No scikit-learn:</p>
  <ul>
    <li>
      <code>MinMaxScaler</code> mantém a forma da distribuição e dá uma faixa fixa. Um único valor extremo espreme todos os outros.
    </li>
    <li>
      <code>StandardScaler</code> é a escolha padrão para regressão logística, SVM, k-NN e PCA. Ele usa o desvio populacional, que
      divide por n.
    </li>
    <li>
      <code>RobustScaler</code> calcula (x − mediana) ÷ IQR. O IQR é a distância entre o primeiro e o terceiro quartil, e valores
      extremos quase não mexem nele.
    </li>
    <li>O log, <code>np.log1p</code>, muda a forma: encolhe muito as distâncias entre valores grandes e pouco as entre valores pequenos.</li>
  </ul>
  <p class="destaque">
    "Normalização" tem dois sentidos. Para uns é só o Min-Max; para outros, qualquer mudança de escala. Quando alguém disser que
    normalizou os dados, pergunte como.
  </p>

  <h2>Por que a escala importa: três mecanismos</h2>
  <p>
    Os números daqui em diante vêm do projeto guiado desta lição: prever quais motores elétricos vão falhar em 90 dias. A potência
    vai de 0,75 a 400 kW, e as horas de uso, de centenas a 100 mil. A medida é a AUC: 0,5 é sorteio, 1 é perfeito.
  </p>

  <h3>1. Distância: quem tem a maior régua manda</h3>
  <p>
    O k-NN compara motores pela distância, que soma os quadrados das diferenças. Uma diferença de 10 mil horas pesa
    10.000² = 10⁸. Uma de 10 °C, que para um motor é muito, pesa 100. A temperatura some da conta.
  </p>
  ${figuraKnn()}

  <h3>2. Otimização: o vale estreito</h3>
  <p>
    Treinar uma regressão logística é descer até o ponto mais baixo de uma superfície de erro. Com colunas em escalas parecidas, ela
    é uma tigela. Com escalas muito diferentes, vira um vale comprido e estreito. O gradiente aponta para a parede em frente, e não
    para o fundo, e a descida ricocheteia.
  </p>
  ${figuraVale()}
  <p>
    O número κ (capa) diz quanto o vale é esticado: é a maior curvatura dividida pela menor. Com o melhor passo fixo, cada
    passo do gradiente descendente multiplica a distância até o fundo por
  </p>
  <div class="formula">(κ − 1) ÷ (κ + 1)</div>
  <p>
    Faça a conta com κ = 100. O fator é 99 ÷ 101 ≈ 0,980: cada passo tira só 2% do que falta. Para a distância ficar mil vezes menor são
    ln 1000 ÷ −ln 0,980 ≈ 6,91 ÷ 0,0200, uns 345 passos. Com κ = 1, o fator é 0 e basta um.
  </p>
  <p>
    Com os motores, κ era cerca de ${kappa.semEscala / 1e10} × 10¹⁰ sem escala e ${kappa.comEscala} com ela. O otimizador padrão
    da <code>LogisticRegression</code> é mais esperto que a descida simples, e ainda assim precisou de cerca de
    ${iteracoes.semEscala} iterações sem escala e ${iteracoes.comEscala} com ela. O primeiro número muda em algumas dezenas de um
    computador para outro.
  </p>
  <p>
    Convergidos, os dois modelos chegam à mesma AUC: ${n4(logistica.semEscala)} e ${n4(logistica.comEscala)}. O perigo é não
    convergir. Por padrão, o modelo para em 100 iterações, e ali o modelo sem escala tinha só ${n3(medidas.escada[0])}. O único sinal
    é um <code>ConvergenceWarning</code>, que muita gente ignora.
  </p>

  <h3>3. Regularização: a penalidade depende da unidade</h3>
  <p>
    Troque horas por milhares de horas. Os valores ficam 1.000 vezes menores, e o coeficiente β precisa ser 1.000 vezes maior para
    dar a mesma previsão. Só que a regularização L2 cobra pelo quadrado do coeficiente:
  </p>
  <div class="formula">(1.000 × β)² = 10⁶ × β²</div>
  <p>
    A mesma informação passa a custar um milhão de vezes mais, e o modelo a usa menos. No projeto, com a penalidade forte de
    <code>C=0.0001</code>, a troca de unidade encolheu o coeficiente das horas ${porcento(unidade.encolhe, 1)} além do esperado e mudou
    probabilidades de falha em até ${n3(unidade.muda)}. Com um <code>StandardScaler</code> antes, a maior diferença foi de
    3 × 10⁻¹³, que é só arredondamento.
  </p>
  <p>
    A padronização torna a penalidade justa: todas as colunas pagam na mesma moeda. Por isso os livros-texto pedem que se padronize
    antes de <a href="#/ml/regressao-linear/teoria">Ridge e Lasso</a>.
  </p>

  <h2>Quem não precisa de escala: as árvores</h2>
  <p>
    Uma árvore de decisão só pergunta se um valor está abaixo de um limiar. Qualquer transformação que mantenha a ordem mantém as
    mesmas divisões: "horas &lt; 20.000" vira "log(horas) &lt; 9,9", e os motores de cada lado são os mesmos.
  </p>
  <p>
    No projeto, uma árvore de profundidade 4 deu probabilidades idênticas com e sem log. O boosting por histogramas foi de
    ${n4(medidas.boosting.semLog)} a ${n4(medidas.boosting.comLog)}. A diferença minúscula aparece porque ele antes agrupa os valores
    em faixas, e os limites das faixas caem em lugares um pouco diferentes.
  </p>
  <p class="destaque">
    Isso vale para transformar uma coluna de cada vez. Combinar colunas, como dividir a vibração pela potência, é outra história e
    ajuda árvores também: veja <a href="#/ml/feature-engineering">feature engineering</a>.
  </p>

  <h2>Escolher o scaler</h2>
  <table class="tabela">
    <thead>
      <tr>
        <th>Transformador</th>
        <th>O que faz</th>
        <th>Quando usar</th>
        <th>Cuidado</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td><code>StandardScaler</code></td>
        <td>Média 0, desvio 1</td>
        <td>Ponto de partida</td>
        <td>Picos aumentam o desvio</td>
      </tr>
      <tr>
        <td><code>RobustScaler</code></td>
        <td>Mediana 0, IQR 1</td>
        <td>Há picos que ficam nos dados</td>
        <td>Os picos continuam longe dos outros</td>
      </tr>
      <tr>
        <td><code>MinMaxScaler</code></td>
        <td>Do mínimo ao máximo, de 0 a 1</td>
        <td>A faixa é conhecida, como a cor de um pixel</td>
        <td>Um pico espreme todo o resto</td>
      </tr>
      <tr>
        <td><code>MaxAbsScaler</code></td>
        <td>Divide pelo maior valor absoluto</td>
        <td>Matrizes esparsas: o zero continua zero</td>
        <td>Também sofre com picos</td>
      </tr>
      <tr>
        <td><code>Normalizer</code></td>
        <td>Deixa cada <em>linha</em> com norma 1</td>
        <td>Textos, quando só a proporção das palavras importa</td>
        <td>Não põe colunas na mesma escala</td>
      </tr>
    </tbody>
  </table>
  <p>
    No projeto, 2% das leituras de vibração eram picos do sensor, de 8 a 25 vezes o valor normal. O Min-Max deixou
    ${porcento(medidas.espremidas)} das vibrações abaixo de 0,05, e o k-NN parou em ${n3(knn.minMax)}. Com o
    <code>RobustScaler</code>, chegou a ${n3(knn.robusto)}.
  </p>
  <p>
    Antes de escolher, pergunte o que o pico é. Se for erro, o lugar dele é na <a href="#/ml/limpeza-dados">limpeza</a>. Se for real,
    use o scaler robusto ou o log.
  </p>

  <h2>Caudas longas: log, Box-Cox, Yeo-Johnson e quantis</h2>
  <p>
    Mudar a escala não muda a forma: uma cauda longa continua longa. A assimetria mede isso, e é 0 numa distribuição simétrica. Na
    vibração dos motores ela era ${n1(assimetria.antes)}. Depois do log, ${n1(assimetria.depois)}.
  </p>
  <p>
    O log faz mais que encolher. Ele <strong>transforma produtos em somas</strong>, e somar é o que um modelo linear sabe fazer. Um
    motor grande vibra mais que um pequeno, e isso é normal. O risco depende da vibração em relação à esperada para a potência, que
    aqui é proporcional a potência<sup>0,25</sup>:
  </p>
  <div class="formula">log(vibração ÷ potência<sup>0,25</sup>)<br>= log(vibração)<br>− 0,25 × log(potência)</div>
  <p>
    Antes do sinal de igual há uma divisão, que a regressão logística não faz. Depois dele, uma soma com pesos, que ela aprende. Só com o log, a AUC
    passou de ${n3(medidas.escada[1])} a ${n3(transformada.log)}.
  </p>
  <p>A <strong>Box-Cox</strong> é uma família de transformações em que o log é um dos membros. Só aceita x &gt; 0:</p>
  <div class="formula">(x<sup>λ</sup> − 1) ÷ λ, se λ ≠ 0<br>ln x, se λ = 0</div>
  <ul>
    <li>λ = 1 não muda a forma, só subtrai 1;</li>
    <li>λ = 0,5 equivale à raiz quadrada;</li>
    <li>λ = 0 é o log;</li>
    <li>λ = −1 equivale ao inverso, 1 ÷ x, com a ordem mantida.</li>
  </ul>
  <p>
    A <strong>Yeo-Johnson</strong>, padrão do <code>PowerTransformer</code>, estende a ideia a zeros e negativos. O λ de cada coluna é
    escolhido para deixá-la o mais parecida possível com uma normal. Nos motores deu ${n2(lambdas.potencia)} para a potência, quase o
    log; ${n2(lambdas.horas)} para as horas; ${n2(lambdas.vibracao)} para a vibração, mais forte que o log; e
    ${n2(lambdas.temperatura)} para a temperatura, quase nada. A AUC chegou a ${n3(transformada.yeoJohnson)}.
  </p>
  <p>
    O <code>QuantileTransformer</code> troca cada valor pela sua posição na fila: o do meio vira o quantil 0,5. É imune a picos, mas
    distorce as distâncias, e tudo o que passa do máximo do treino recebe o mesmo valor. Com saída em forma de normal, deu
    ${n3(AUC_QUANTIS)}.
  </p>
  <p class="destaque">
    Comece pelo log. "Dobrar a vibração multiplica as <a href="#/ml/regressao-logistica/teoria">odds</a> de falha sempre pelo
    mesmo número" se explica numa reunião; "λ = ${n2(lambdas.vibracao)}", não. Se houver zeros, use <code>np.log1p</code>, que
    calcula log(1 + x); com ele, a frase só vale para valores bem maiores que 1.
  </p>

  <h2>Codificação: a ordem e o desconhecido</h2>
  <p>
    A última inspeção classificou cada motor como ótimo, bom, regular ou ruim. Há uma ordem, e o <code>OrdinalEncoder</code> parece a
    escolha certa. Só que, sem argumentos, ele numera em ordem alfabética: bom = 0, ótimo = 1, regular = 2, ruim = 3. O ótimo ficou
    entre o bom e o regular.
  </p>
  <table class="tabela">
    <thead>
      <tr>
        <th>Condição do motor</th>
        <th>AUC</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>Sem a coluna</td>
        <td>${n3(transformada.log)}</td>
      </tr>
      <tr>
        <td>Ordinal, em ordem alfabética</td>
        <td>${n3(codificada.alfabetica)}</td>
      </tr>
      <tr>
        <td>One-hot</td>
        <td>${n3(codificada.oneHot)}</td>
      </tr>
      <tr>
        <td>Ordinal, na ordem certa</td>
        <td><strong>${n3(codificada.ordinal)}</strong></td>
      </tr>
    </tbody>
  </table>
  <p>
    Passe sempre a ordem: <code>OrdinalEncoder(categories=[['otimo', 'bom', 'regular', 'ruim']])</code>. E para categorias sem ordem,
    como a marca? Numerá-las é tolerável em árvores, que podem separar os números com vários cortes. Em modelos lineares e de
    distância é errado, porque cria distâncias que não existem.
  </p>

  <h3>Categorias raras e novas</h3>
  <p>
    O modelo está no ar e chega um motor da marca F99, que não havia no treino. O <code>OneHotEncoder</code> padrão responde com um
    erro, e o serviço cai:
  </p>
  ${codigo('ValueError: Found unknown categories…')}
  <p>Há dois remédios:</p>
  <ul>
    <li><code>handle_unknown='ignore'</code>: a marca nova fica com 0 em todas as colunas;</li>
    <li>
      <code>min_frequency=100</code> com <code>handle_unknown='infrequent_if_exist'</code>: as marcas com menos de 100 motores dividem
      uma só coluna, e a nova vai para lá.
    </li>
  </ul>
  <p>
    No projeto, o segundo reduziu as colunas da marca de ${marcas.colunas[0]} para ${marcas.colunas[1]}. A AUC quase não mudou: de
    ${n3(marcas.auc[0])} para ${n3(marcas.auc[1])}. E o lote com a marca nova foi previsto com ${n3(marcas.loteNovo)}.
  </p>
  <p>
    <strong>Tirar a primeira dummy?</strong> Sim, num modelo linear sem regularização, pela armadilha das dummies. Com regularização,
    não: a penalidade já escolhe uma solução, e a categoria retirada seria tratada de modo diferente das outras. Em árvores também
    não, porque a pergunta "é desta categoria?" sumiria para uma delas.
  </p>
  <p>
    Se as categorias são centenas, como CEPs ou produtos, veja a codificação por frequência e pela média do alvo em
    <a href="#/ml/feature-engineering">feature engineering</a>.
  </p>

  <h2>O que a preparação vale no modelo</h2>
  <p>O projeto inteiro usa a mesma regressão logística. Só muda o que entra nela:</p>
  ${figuraEscada()}

  <h2>Qual transformação usar, por perguntas</h2>
  <table class="tabela">
    <thead>
      <tr>
        <th>Pergunta</th>
        <th>Se sim</th>
        <th>Se não</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>O modelo é feito de árvores?</td>
        <td>Deixe os números como estão; cuide só das categorias</td>
        <td>Ponha as colunas em escalas comparáveis</td>
      </tr>
      <tr>
        <td>A coluna tem cauda longa ou efeito proporcional?</td>
        <td>Log, ou Yeo-Johnson, e depois padronize</td>
        <td>Só padronize</td>
      </tr>
      <tr>
        <td>Há picos ou erros grosseiros que vão ficar?</td>
        <td><code>RobustScaler</code></td>
        <td><code>StandardScaler</code></td>
      </tr>
      <tr>
        <td>A categoria tem ordem natural?</td>
        <td><code>OrdinalEncoder</code> com a ordem escrita</td>
        <td><code>OneHotEncoder</code></td>
      </tr>
      <tr>
        <td>Podem aparecer categorias raras ou novas em produção?</td>
        <td>
          <code>min_frequency</code> e <code>handle_unknown=<wbr />'infrequent_if_exist'</code>
        </td>
        <td>O one-hot padrão serve, e o erro dele avisa se algo mudar</td>
      </tr>
    </tbody>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li><strong>Codificar</strong>: sempre que um modelo do scikit-learn for receber texto. Se há ordem, escreva a ordem.</li>
    <li>
      <strong>Mudar a escala</strong>: essencial em k-NN, K-Means, SVM, PCA, redes neurais e modelos com regularização. Desnecessário
      em árvores, random forests e boosting.
    </li>
    <li><strong>Log ou potência</strong>: em caudas longas e relações proporcionais.</li>
  </ul>
  <p class="destaque">
    Ajuste tudo só com o treino. Um scaler que viu o teste já sabe a média e o máximo dele, e isso é vazamento. Dentro de um
    <code>Pipeline</code>, o scikit-learn cuida disso por você, até na validação cruzada.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Modelos de distância e de gradiente melhoram muito.</li>
        <li>A regularização fica justa entre as colunas.</li>
        <li>O log transforma efeitos multiplicativos em somas.</li>
        <li>O one-hot não inventa ordem entre categorias.</li>
        <li>Um pipeline trata treino, teste e produção do mesmo jeito.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>O one-hot pode criar muitas colunas, quase todas de zeros.</li>
        <li>Códigos ordinais em categorias sem ordem, ou em ordem alfabética, criam distâncias falsas.</li>
        <li>Ajustar a escala com o teste junto é vazamento.</li>
        <li>Depois de uma transformação não linear, os coeficientes são mais difíceis de explicar.</li>
        <li>O one-hot padrão quebra quando chega uma categoria nova.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    As rendas do treino são 2.000, 3.000, 4.000 e 7.000. No teste há um cliente com 5.000. O mínimo, o máximo, a média e o desvio saem
    só do treino.
  </p>
  <p><strong>Min-Max.</strong> O mínimo é 2.000 e o máximo, 7.000:</p>
  <div class="formula">(5.000 − 2.000) ÷ 5.000 = 0,6</div>
  <p>
    <strong>Padronização.</strong> A média é 4.000. Os desvios são −2.000, −1.000, 0 e 3.000, e a média dos seus quadrados é
    3.500.000. O desvio padrão é √3.500.000 ≈ 1.870,8:
  </p>
  <div class="formula">(5.000 − 4.000) ÷ 1.870,8 ≈ 0,53</div>
  <p>
    <strong>E um cliente com 9.000?</strong> O Min-Max dá (9.000 − 2.000) ÷ 5.000 = 1,4, fora de [0, 1]. Está certo: ele ganha mais
    que todos do treino, e o modelo deve ver isso.
  </p>
  ${figuraReguas()}
  <p>
    <strong>One-hot.</strong> Os pagamentos são pix, cartao, boleto e pix. As colunas saem em ordem alfabética, e a primeira linha, um
    pix, vira 0, 0, 1:
  </p>
  <table>
    <thead>
      <tr>
        <th>pagamento</th>
        <th><code>boleto</code></th>
        <th><code>cartao</code></th>
        <th><code>pix</code></th>
      </tr>
    </thead>
    <tbody>
      ${['pix', 'cartao', 'boleto', 'pix'].map(
        (pago) => html`
          <tr>
            <td>${pago}</td>
            ${['boleto', 'cartao', 'pix'].map((coluna) => `<td>${Number(pago === coluna)}</td>`)}
          </tr>
        `,
      )}
    </tbody>
  </table>

  <h2>Como usar no scikit-learn</h2>
  <p>
    O <code>ColumnTransformer</code> dá a cada coluna o seu preparo, e o pipeline o junta ao modelo. Um só <code>fit</code> aprende
    tudo com o treino:
  </p>
  ${codigo(NO_SCIKIT_LEARN)}

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Escala e regularização</strong>: o guia de pré-processamento do scikit-learn mostra cada scaler, e a página da galeria os
      compara em dados com valores extremos.
    </li>
    <li>
      <strong>Escala e gradiente descendente</strong>: a lição do Google sobre normalização de dados numéricos, em português.
    </li>
    <li>
      <strong>Transformações de potência</strong>: os artigos originais de Box e Cox (1964) e de Yeo e Johnson (2000), e o capítulo de
      Kuhn e Johnson sobre preditores numéricos.
    </li>
    <li>
      <strong>Codificação dentro de um projeto</strong>: a lição do Google sobre vocabulários e one-hot e o guia de pipelines do
      scikit-learn.
    </li>
  </ul>
`;
