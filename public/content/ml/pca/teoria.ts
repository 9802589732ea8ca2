/*
 * Builds the theory article as one HTML template inside a function, so tables, figures and the
 * Python sample are produced on each call and not at import. Its numbers come by two routes:
 * simulation results and the worked example are typed in as text, while several results of the
 * guided project are read from its measurements once, when the module loads. Those measured values
 * pass through the number formatters and then into the prose or the alarm table. Changing the
 * measurements therefore updates those spots, but not the sentences around them that interpret the
 * results.
 */
import { formatar, porcento } from '../../../src/formato';
import { codigo, forte, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/pca';
import { figuraExemplo, figuraMonitor, figuraParalela, figuraRuido } from './figuras';

/** Uma fração como o artigo a mostra: 97,5%, mas 6% e não 6,0%. */
const fracao = (valor: number) => porcento(valor, Number.isInteger(Math.round(1000 * valor) / 10) ? 0 : 1);

/**
 * Positions carry meaning here. Each alarmes list follows the table columns: single sensor, T²,
 * SPE. Bold is chosen by index, 2 for the two faults and 1 for the new regime, not by the largest
 * value, so reordering a list highlights the wrong cell. The entries must be fractions: 0.0604
 * becomes 60.4, rounds to 60, gives 6, and prints without decimals. The text uses autovalores[0]
 * and [1] for PC2 and PC3, while angulos[0] is PC1's turn and angulos[1] serves both others. The
 * 66 beside paresFortes is typed in, from 12 × 11 / 2 sensor pairs.
 */
const { alarmes, autovalores, angulos, paresFortes } = medidas;

// Os números das simulações saem de simulacoes.py.
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Uma tabela tem 30 colunas, e muitas dizem quase a mesma coisa. <strong>Reduzir a dimensionalidade</strong> é descrever os
    mesmos dados com poucas colunas novas, perdendo o mínimo de informação. Serve para três coisas:
  </p>
  <ul>
    <li>ver os dados num gráfico de 2 ou 3 dimensões;</li>
    <li>treinar modelos mais rápidos e menos sujeitos a decorar o treino;</li>
    <li>lidar com features muito correlacionadas.</li>
  </ul>
  <table>
    <thead>
      <tr><th>Técnica</th><th>Tipo</th><th>Para quê</th></tr>
    </thead>
    <tbody>
      <tr><td>PCA</td><td>linear, determinística</td><td>modelos, compressão, redundância e gráficos</td></tr>
      <tr><td>t-SNE</td><td>não linear, com sorteio</td><td>ver grupos</td></tr>
      <tr>
        <td>UMAP</td><td>não linear, com sorteio</td><td>ver grupos, mais rápido que o t-SNE; também prepara dados</td>
      </tr>
    </tbody>
  </table>

  <h2>Intuição</h2>
  <p>
    Imagine uma nuvem de pontos comprida, como um charuto. Se você só pudesse guardar um número por ponto, guardaria a posição ao
    longo do charuto. É o que o <strong>PCA</strong> (análise de componentes principais) faz. A <strong>PC1</strong> é a direção
    em que os dados mais variam. A <strong>PC2</strong> é a de maior variância entre as perpendiculares à PC1, e assim por
    diante.
  </p>
  <ul>
    <li>
      Cada componente é uma soma das colunas, cada uma com um peso. Os pesos são as <strong>cargas</strong>
      (<code>components_</code>), e dizem o que a componente mede.
    </li>
    <li>As componentes não têm correlação entre si.</li>
    <li>
      A <strong>variância explicada</strong> diz quanto cada uma guarda. Se as 3 primeiras explicam 92%, 30 colunas podem virar
      3.
    </li>
  </ul>
  <div class="destaque">
    O PCA segue a variância, e uma coluna de números grandes domina as outras. Com unidades diferentes, padronize antes
    (<code>StandardScaler</code>). E ele não vê y: a direção que mais varia pode não separar as classes.
  </div>
  <p>
    O <strong>t-SNE</strong> tem outro objetivo: quem é vizinho nos dados deve continuar vizinho no desenho. O parâmetro principal
    é a <strong>perplexidade</strong>, em geral de 5 a 50. Ela diz, mais ou menos, quantos vizinhos cada ponto leva em conta. A
    distância entre os grupos e o tamanho deles não querem dizer nada, e outra semente ou alguns pontos a mais podem dar outro
    desenho. Ele é lento e não tem <code>transform</code>. Use-o só para olhar, nunca como feature de um modelo.
  </p>
  <p>
    O <strong>UMAP</strong> parte da mesma ideia. Costuma ser bem mais rápido, guarda mais da estrutura global e tem
    <code>transform</code>. Os parâmetros são <code>n_neighbors</code>, o número de vizinhos, e <code>min_dist</code>, quão
    juntos os pontos podem ficar no desenho. Ele vem numa biblioteca à parte, a umap-learn, que não existe neste ambiente.
  </p>

  <h2>Fórmula</h2>
  <p>
    Seja X a tabela centrada: de cada coluna já se tirou a média. As componentes são os autovetores da matriz de covariância:
  </p>
  <div class="formula">S = XᵀX / (n − 1)</div>
  <p>
    Cada autovetor tem um autovalor λ, que é a variância dos dados naquela direção. Em ordem decrescente, λ₁ é o da PC1. A
    variância explicada é a parte que cabe a cada um:
  </p>
  <div class="formula">variância explicada da PCᵢ = λᵢ / Σⱼ λⱼ</div>

  <h2>De onde vêm as componentes</h2>
  <p>Há dois caminhos, e os dois chegam ao mesmo lugar.</p>
  <p>
    <strong>Maior variância.</strong> Projetados numa direção w de comprimento 1, os dados
    têm variância wᵀSw. Queremos o w que a torna máxima, sem deixar w crescer. Um multiplicador de Lagrange, λ, cuida dessa
    condição:
  </p>
  <div class="formula">d/dw [wᵀSw − λ(wᵀw − 1)] = 2Sw − 2λw = 0<br>Sw = λw</div>
  <p>
    Essa é a definição de autovetor. E a variância projetada é wᵀSw = λwᵀw = λ. A maior é a do maior autovalor.
  </p>
  <p>
    <strong>Menor erro de reconstrução.</strong> Troque cada ponto pela sua projeção. O que se perde é o resíduo, perpendicular a
    ela. Pelo teorema de Pitágoras:
  </p>
  <div class="formula">‖x‖² = ‖projeção‖² + ‖resíduo‖²</div>
  <p>
    O lado esquerdo não depende da direção. Então, aumentar a projeção é diminuir o resíduo. Com k componentes guardadas de um
    total de p, o erro é a soma dos autovalores descartados:
  </p>
  <div class="formula">Σᵢ ‖xᵢ − x̂ᵢ‖² / (n − 1) = λₖ₊₁ + … + λₚ</div>
  <p>
    Nos dados de vinhos do scikit-learn, padronizados, o erro com k = 2 é 5,83, igual à soma dos 11 autovalores que saíram. Com k
    = 5, cai para 2,59.
  </p>
  <p>
    <strong>Como calcular: a SVD.</strong> Dá para decompor X direto, sem montar a covariância:
  </p>
  <div class="formula">X = U D Vᵀ<br>cargas = V, coordenadas = U D<br>λᵢ = dᵢ² / (n − 1)</div>
  <p>
    O ganho é a precisão. O número de condição diz quanto uma matriz amplia erros de arredondamento, e formar XᵀX o eleva ao
    quadrado. Numa matriz com uma coluna quase nula, ele foi de 1,1 × 10⁶ em X a 1,1 × 10¹² em XᵀX. Os números do computador têm uns
    16 algarismos: no primeiro caso sobram 10 confiáveis, e no segundo, 4.
  </p>
  <p>
    No scikit-learn, <code>PCA(svd_solver='full')</code> faz assim. O padrão, desde a versão 1.5, é montar a covariância quando há
    muito mais linhas que colunas, porque é mais rápido.
  </p>

  <h2>Padronizar ou não?</h2>
  <p>
    Nos dados de vinhos sem padronizar, a PC1 explica 99,8% da variância. Parece ótimo. Mas a carga da coluna
    <code>proline</code> nela é 0,9998: a PC1 é só a coluna que tem os maiores números. Veja o que um classificador consegue com 2
    componentes, em validação cruzada de 5 folds:
  </p>
  ${tabela(
    ['Pipeline', 'Variância da PC1', 'Acurácia com 2 componentes'],
    [
      ['Sem padronizar', '99,8%', '67%'],
      ['Padronizado', '36,2%', forte('96%')],
    ],
  )}
  <p>Variância explicada alta não é sinal de qualidade.</p>
  <ul>
    <li><strong>Padronize</strong> quando as unidades são diferentes: reais e anos, rpm e graus.</li>
    <li>
      <strong>Só centre</strong> quando todas as colunas têm a mesma unidade e a diferença de variância é informação: pixels de
      uma imagem, faixas de um espectro. O <code>PCA</code> do scikit-learn já centra.
    </li>
  </ul>

  <h2>Quantas componentes?</h2>
  <p>
    "Guarde 90% da variância" é a regra mais citada e a que mais erra. Criamos dados com 3 fatores reais e ruído, e perguntamos a
    quatro regras quantas componentes guardar. A resposta certa é sempre 3. Cada linha é uma única simulação. Só a
    regra de Minka, o <code>PCA('mle')</code>, viu os dados sem padronizar:
  </p>
  ${tabela(
    ['Dados', 'Regra dos 90%', 'Autovalor acima de 1', 'Análise paralela', 'Regra de Minka'],
    [
      ['n = 200, p = 20, ruído 1,5', '14', '4', forte('3'), forte('3')],
      ['n = 200, p = 20, ruído 3', '16', '5', forte('3'), forte('3')],
      ['n = 60, p = 40, ruído 2', '21', '12', forte('3'), forte('3')],
    ],
  )}
  <p>
    A regra dos 90% guarda ruído. A do autovalor acima de 1, a regra de Kaiser, também passa do ponto, e piora com poucas linhas. O
    motivo é que o acaso também cria direções de maior variância. Em ruído puro com 20 colunas, a PC1 ficou com 8,6% da variância, e
    não com 5%.
  </p>
  <p>
    A <strong>análise paralela</strong>, de 1965, desconta isso. Ela gera ruído com o mesmo número de linhas e colunas e só guarda
    os autovalores que passam dos do ruído.
  </p>
  ${figuraParalela()}
  <p>
    A regra de Minka compara os valores de k pela probabilidade que cada um dá aos dados. Uma simulação é pouco para escolher
    entre ela e a análise paralela. Repetimos cada linha em 60 sorteios, e as duas acertaram quase sempre. Mas a de Minka supõe o
    mesmo ruído em todas as colunas, e padronizá-las desfaz isso: com os dados da primeira linha padronizados, ela quase sempre
    passou de 3.
  </p>
  <p>
    <strong>Vem um modelo depois?</strong> Então escolha k pela validação cruzada do modelo final. Nas imagens de dígitos do
    scikit-learn, a acurácia da regressão logística subiu de 81%, com 5 componentes, a 96%, com 50, o maior valor testado. O k-NN
    acertou 98% sem PCA, 98% com 30 componentes, 97% com 10 e 62% com 2.
  </p>

  <h2>Reconstruir para tirar ruído</h2>
  <p>
    O sinal se concentra nas primeiras componentes. O ruído se espalha por todas. Então, projetar os dados em poucas componentes e
    voltar ao espaço original funciona como um filtro.
  </p>
  <p>
    Somamos às imagens de dígitos um ruído de desvio padrão 4 e medimos a distância até a imagem limpa, em imagens fora do treino:
  </p>
  ${figuraRuido()}

  <h2>Quando o PCA joga fora o sinal</h2>
  <p>
    O PCA não vê y. Numa tabela com 3 colunas, de desvios padrão 10, 5 e 1, só a última separa as duas classes. Para o PCA, ela é a
    menos importante:
  </p>
  ${tabela(
    ['Pipeline', 'Variância guardada', 'Acurácia'],
    [
      ['Regressão logística com tudo', '100%', forte('93%')],
      ['PCA com 2 componentes', '99,2%', forte('50%')],
      ['Padronizar, e PCA com 2 componentes', 'não medida', '82%'],
    ],
  )}
  <p>
    Com 99,2% da variância, o modelo passou a chutar. Padronizar ajuda, mas por sorte: sem correlação entre as colunas, o PCA escolhe as
    duas direções praticamente ao acaso, e leva só uma parte do sinal. A tabela traz as médias de 100 sorteios; no pior, foram 72%.
  </p>
  <p>
    Na regressão acontece o mesmo. A regressão por componentes principais (PCR) só usa as direções de maior variância. O
    <strong>PLS</strong> procura direções que variam junto com y. Aqui, y depende da terceira direção:
  </p>
  ${tabela(
    ['Componentes', 'R² da PCR', 'R² do PLS'],
    [
      ['1', '0,02', '0,17'],
      ['2', '0,02', forte('0,84')],
      ['3', '0,87', '0,87'],
    ],
  )}
  <p>
    O PLS também tem um risco: com y ruidoso e poucas linhas, ele decora o treino. Decida pela validação cruzada. E florestas e
    boosting muitas vezes nem precisam de PCA.
  </p>

  <h2>Vazamento: pequeno, mas evite</h2>
  <p>
    Ajustar o PCA em todos os dados, antes de separar o teste, deixa o PCA ver as linhas de teste. Ele não vê o y delas, e por isso
    o estrago é menor que o de escolher features olhando y. Estas são as acurácias médias de vários sorteios:
  </p>
  ${tabela(
    ['Dados', 'PCA dentro do pipeline', 'PCA em tudo, antes da validação'],
    [
      ['Câncer de mama', '97,9%', '97,9%'],
      ['Só ruído, n = 60 e p = 500', '49,7%', '50,5%'],
    ],
  )}
  <p>
    Nos dois casos, a diferença some no ruído. Use o pipeline mesmo assim: ele garante que a produção faça a mesma transformação do
    treino. Veja mais em <a href="#/ml/validacao-cruzada">validação cruzada</a>.
  </p>

  <h2>Outliers e estabilidade</h2>
  <p>
    <strong>Um ponto pode virar a PC1.</strong> São 200 pontos com correlação 0,9, ao longo da diagonal. Juntamos um só ponto, em (m,
    −m), contra a tendência:
  </p>
  ${tabela(
    ['m', 'Giro da PC1', 'Variância da PC1'],
    [
      ['0', '0°', '96%'],
      ['10', '0,4°', '66%'],
      ['12', '1,1°', '58%'],
      ['15', forte('84,5°'), '52%'],
      ['30', '89,2°', '81%'],
    ],
  )}
  <p>
    Primeiro a variância explicada cai, e a direção quase não muda. Depois a componente salta e fica quase perpendicular à
    anterior. Com m = 30, a PC1 descreve um ponto, e não os outros 200.
  </p>
  <p>
    <strong>Autovalores próximos deixam as cargas instáveis.</strong> Sorteamos de novo as linhas de uma tabela, muitas vezes, e
    medimos quanto as componentes giram. Com 5 colunas e 200 linhas, o giro mediano foi de uns 4° quando os desvios padrão eram 3 e
    2, e de uns 17° quando eram 2 e 1,9. No projeto guiado, a PC1 girou ${angulos[0]}°. A PC2 e a PC3, com autovalores
    ${formatar(autovalores[0])} e ${formatar(autovalores[1])}, giraram ${angulos[1]}°. Confie no plano que as duas formam, e não em cada carga.
  </p>
  <p>
    <strong>O sinal é arbitrário.</strong> w e −w são a mesma direção. Se todas as cargas trocarem de sinal em outro computador,
    nada mudou.
  </p>

  <h2>Monitorar máquinas: T² e SPE</h2>
  <p>
    Uma máquina tem muitos sensores, e eles costumam variar juntos. Quando algo quebra, às vezes nenhum sensor passa do limite, mas
    eles deixam de combinar. Kourti e MacGregor (1995) mostram como o PCA vê isso. Treine-o só com operação normal e calcule dois números para
    cada leitura:
  </p>
  <div class="formula">T² = Σ tᵢ² / λᵢ<br>SPE = Σ (zⱼ − ẑⱼ)²</div>
  <p>Aqui, t são as coordenadas nas componentes, z são os sensores padronizados, e ẑ é a reconstrução deles.</p>
  <ul>
    <li><strong>T²</strong> é a distância dentro do modelo. Alto: um estado extremo, mas de um tipo conhecido.</li>
    <li><strong>SPE</strong> é o que o modelo não explica. Alto: a relação de costume entre os sensores se quebrou.</li>
  </ul>
  <p>
    O compressor do projeto guiado tem 12 sensores, e ${paresFortes} dos 66 pares têm correlação de pelo menos 0,7. As falhas
    simuladas deslocam os sensores afetados em cerca de um desvio padrão, menos do que um alarme comum percebe. Os limites de T² e de
    SPE são o quantil 99% de outros dados normais. A tabela mostra a parte das leituras que deu alarme:
  </p>
  ${tabela(
    ['Situação', 'Algum sensor além de 3σ', 'T²', 'SPE'],
    [
      ['Normal (alarme falso)', ...alarmes.normal.map(fracao)],
      ['Vazamento', ...alarmes.vazamento.map(fracao).map((v, i) => (i === 2 ? forte(v) : v))],
      ['Desgaste do mancal', ...alarmes.mancal.map(fracao).map((v, i) => (i === 2 ? forte(v) : v))],
      ['Regime novo, sem falha', ...alarmes.regime.map(fracao).map((v, i) => (i === 1 ? forte(v) : v))],
    ],
  )}
  ${figuraMonitor()}
  <p>
    E por onde começar a procurar? Separe o SPE por sensor. No vazamento, os que mais contribuem são a pressão de descarga e a vazão.
    No desgaste, a vibração e a temperatura do mancal.
  </p>
  <p>
    Estes sensores são simulados e lineares, e as falhas foram escolhidas para mostrar o efeito. Máquinas reais têm partidas, paradas e
    sensores que perdem a calibração. Separe os regimes e treine de novo de tempos em tempos. Há outros métodos em
    <a href="#/ml/deteccao-anomalias">detecção de anomalias</a>.
  </p>

  <h2>t-SNE: o que dá para ler</h2>
  <p>
    Pusemos 600 imagens de dígitos em 2 dimensões. A <strong>confiabilidade</strong> (<code>trustworthiness</code>) vai até 1 e mede se
    os vizinhos no desenho já eram vizinhos nos dados:
  </p>
  ${tabela(
    ['Projeção', 'Confiabilidade', 'Acurácia do k-NN em 2 dimensões'],
    [
      ['PCA', '0,83', '58,5%'],
      ['t-SNE, perplexidade 5', '0,985', '97%'],
      ['t-SNE, perplexidade 30', '0,988', '97%'],
      ['t-SNE, perplexidade 50', '0,987', '97%'],
    ],
  )}
  <p>
    Para a vizinhança, o t-SNE é muito melhor. O preço está nas distâncias. Criamos três grupos em 10 dimensões: B perto de A, C longe
    dos dois e muito mais espalhado.
  </p>
  ${tabela(
    ['Espaço', 'De A a B', 'De A a C', 'Espalhamento de A, B e C'],
    [
      ['Dados originais', '10', '100', '1 / 1 / 7,8'],
      ['PCA em 2 dimensões', '10', '100', '1 / 1,1 / 9,5'],
      ['t-SNE, 3 sementes', '35 a 39', '36 a 37', '1 / 1 / 1'],
    ],
  )}
  <p>No t-SNE, os três grupos ficaram do mesmo tamanho e à mesma distância. Nada disso estava nos dados.</p>
  <p>
    E qualquer desenho em duas dimensões faz grupos parecerem melhores do que são. Em ruído puro com 20 colunas, pedimos 4 grupos ao
    K-Means. A silhueta, que mede quão separados eles estão, foi de 0,04 nos dados, 0,35 no t-SNE, 0,32 no PCA e 0,33 em duas colunas
    quaisquer. Nunca agrupe a partir de um t-SNE, nem relate a distância entre as suas manchas.
  </p>
  <p>O UMAP não roda neste ambiente, e não o medimos. Os mesmos cuidados valem para ele.</p>

  <h2>Quando usar</h2>
  <p>Responda às perguntas em ordem e pare no primeiro sim:</p>
  ${tabela(
    ['Pergunta', 'Se sim'],
    [
      ['Só quer ver se há grupos, em 2 dimensões?', 't-SNE ou UMAP; com muitas colunas, PCA antes'],
      ['Quer detectar desvios do normal em sensores correlacionados?', 'PCA com T² e SPE'],
      [
        'Colunas muito correlacionadas atrapalham um k-NN, uma SVM ou uma regressão linear?',
        'PCA no pipeline, com k por validação cruzada',
      ],
      ['y depende de direções de pouca variância?', 'PLS, ou fique com as features'],
      ['Precisa explicar o efeito de cada feature?', 'evite o PCA e selecione features'],
      ['A estrutura é claramente não linear?', 'kernel PCA, UMAP ou um autoencoder'],
      ['Quer saber quantas informações diferentes há nos dados?', 'análise paralela'],
    ],
  )}
  <ul>
    <li>Bons candidatos ao PCA: sensores, questionários, pixels e espectros.</li>
    <li>
      Com dados grandes, <code>PCA(svd_solver='randomized')</code> poupa tempo, e <code>IncrementalPCA</code> poupa memória.
    </li>
    <li>
      Florestas e boosting raramente precisam de PCA. Girar as colunas pode até atrapalhar, porque uma árvore corta uma coluna de cada
      vez.
    </li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>O PCA é rápido, dá sempre o mesmo resultado e tem <code>transform</code>.</li>
        <li>Tira a redundância e parte do ruído.</li>
        <li>Ajuda contra a maldição da dimensionalidade.</li>
        <li>t-SNE e UMAP dão desenhos que revelam grupos.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>As componentes do PCA são difíceis de interpretar e só veem estrutura linear.</li>
        <li>O PCA é sensível à escala e a outliers.</li>
        <li>O t-SNE é lento, não tem <code>transform</code>, e as suas distâncias globais não são confiáveis.</li>
        <li>O desenho do t-SNE e o do UMAP mudam com os parâmetros.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Faça o PCA à mão com cinco pontos: (1, 2), (2, 3), (3, 5), (4, 4) e (5, 6). As duas colunas terão a mesma variância, v. Com
    covariância c, a matriz é [[v, c], [c, v]], e os autovalores saem sem esforço:
  </p>
  <div class="formula">
    λ = v ± c<br>v + c: direção (1, 1)/√2<br>v − c: direção (1, −1)/√2<br>variância explicada = λ / (λ₁ + λ₂)
  </div>
  <ol>
    <li>
      <strong>Centre.</strong> A média é (3, 4). Os pontos viram (−2, −2), (−1, −1), (0, 1), (1, 0) e (2, 2).
    </li>
    <li>
      <strong>Calcule a covariância</strong>, dividindo por n − 1 = 4:<br>
      var(x) = (4 + 1 + 0 + 1 + 4)/4 = 2,5<br>
      var(y) = (4 + 1 + 1 + 0 + 4)/4 = 2,5<br>
      cov = (4 + 1 + 0 + 0 + 4)/4 = 2,25
    </li>
    <li><strong>Ache os autovalores:</strong> 2,5 ± 2,25, ou seja, 4,75 e 0,25.</li>
    <li>
      <strong>Veja quanto cada um explica.</strong> A PC1 fica com 4,75/5 = 95%, e a PC2, com 5%. A PC1 aponta para a diagonal, (0,71;
      0,71): quase toda a informação está em x + y.
    </li>
    <li>
      <strong>Reconstrua um ponto.</strong> O ponto (0, 1) tem coordenada 0,71 × 0 + 0,71 × 1 = 0,71 na PC1. De volta ao plano, 0,71 ×
      (0,71; 0,71) = (0,5; 0,5).
    </li>
    <li>
      <strong>Meça o erro.</strong> O resíduo é (−0,5; 0,5), e o seu quadrado, 0,5. O ponto (1, 0) também dá 0,5. Os três que estão na
      diagonal dão 0.
    </li>
    <li>
      <strong>Confira.</strong> O erro total é 1,0. Dividido por n − 1 = 4, dá 0,25: exatamente o autovalor descartado.
    </li>
  </ol>
  ${figuraExemplo()}

  <h2>Como usar no scikit-learn</h2>
  ${codigo(py`
    import numpy as np
    from sklearn.cross_decomposition import PLSRegression
    from sklearn.decomposition import PCA
    from sklearn.linear_model import LogisticRegression
    from sklearn.manifold import TSNE
    from sklearn.model_selection import GridSearchCV
    from sklearn.pipeline import make_pipeline
    from sklearn.preprocessing import StandardScaler

    # Padronize e veja quanto cada componente explica
    escala = StandardScaler().fit(X)
    Z = escala.transform(X)
    pca = PCA().fit(Z)
    print(pca.explained_variance_ratio_)
    print(np.cumsum(pca.explained_variance_ratio_))
    print(pca.components_[0])  # as cargas da PC1

    # Para um gráfico
    Z2 = PCA(n_components=2).fit_transform(Z)

    # Antes de um modelo, dentro do pipeline, com k por validação cruzada
    modelo = make_pipeline(StandardScaler(), PCA(n_components=10), LogisticRegression(max_iter=1000))
    busca = GridSearchCV(modelo, {'pca__n_components': [5, 10, 20, 30]}, cv=5).fit(X, y)

    # Análise paralela: quantas componentes passam do ruído?
    ruido = []
    for s in range(20):
        R = np.random.RandomState(s).normal(size=Z.shape)
        ruido.append(PCA().fit(StandardScaler().fit_transform(R)).explained_variance_)
    limite = np.quantile(ruido, 0.95, axis=0)
    k = np.argmax(pca.explained_variance_ < limite)  # a primeira posição abaixo do limite

    # Reconstrução e monitoramento
    pca3 = PCA(n_components=3).fit(Z)
    t = pca3.transform(Z)
    E = Z - pca3.inverse_transform(t)
    SPE = (E ** 2).sum(axis=1)
    T2 = (t ** 2 / pca3.explained_variance_).sum(axis=1)

    # Direções que variam com y
    pls = PLSRegression(n_components=2).fit(Z, y)

    # Só para olhar
    desenho = TSNE(n_components=2, perplexity=30, random_state=42).fit_transform(Z)

    # UMAP, onde a biblioteca umap-learn existir:
    # import umap
    # desenho = umap.UMAP(n_neighbors=15, min_dist=0.1, random_state=42).fit_transform(Z)
  `)}

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>A teoria:</strong> o capítulo 12 de <em>Pattern Recognition and Machine Learning</em>, de Bishop, e o capítulo 14 de
      <em>The Elements of Statistical Learning</em>. O primeiro traz o PCA probabilístico e a análise fatorial.
    </li>
    <li>
      <strong>Prática com código:</strong> o capítulo de redução de dimensionalidade de <em>Mãos à obra: aprendizado de máquina com
      Scikit-Learn, Keras &amp; TensorFlow</em>, de Aurélien Géron.
    </li>
    <li>
      <strong>Variantes:</strong> kernel PCA, PCA esparso, PCA robusto, NMF e ICA. A revisão de Jolliffe e Cadima, de 2016, é um bom
      começo.
    </li>
    <li>
      <strong>Autoencoders:</strong> redes que comprimem e reconstroem os dados. Um autoencoder linear aprende o mesmo subespaço do PCA.
      As redes são assunto da área de <a href="#/deep-learning/do-mlp-ao-deep/teoria">deep learning</a>.
    </li>
    <li>
      <strong>Limites automáticos para T² e SPE:</strong> o artigo de Kourti e MacGregor usa aproximações pelas distribuições F e qui-quadrado. Aqui
      usamos quantis dos dados, que são mais simples.
    </li>
    <li><strong>t-SNE:</strong> o artigo que o apresentou, de van der Maaten e Hinton, é de 2008.</li>
  </ul>
`;
