/*
 * Builds the K-Means theory article as one html template, returned by a function, so the figures,
 * tables and code sample are produced when that function is called and not on import. Numbers
 * reach the text by two paths. Results from the guided project are interpolated from medidas, so
 * they follow that object, while simulation results and the worked example are typed into the
 * prose and tables and have to be edited by hand. Helpers nest inside the template: tabela
 * receives headers and then rows whose cells may contain markup, and codigo wraps a Python sample
 * tagged with py.
 */
import { formatar } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/k-means';
import { figuraEstabilidade, figuraExemplo, figuraFaixas, figuraInicio } from './figuras';

/**
 * This runs on import, so medidas must already be initialised by then; an import cycle with the
 * project module could break it before teoria is ever called. The template writes semLog.gigantes,
 * both churn rates and medidas.parcelaDoRisco as they come, so they must be ready for display,
 * whereas semLog.ari and medidas.concordancia pass through formatar. The churn rates,
 * parcelaDoRisco and concordancia are followed by a literal percent sign, so they must be on a 0
 * to 100 scale: a fraction such as 0.07 would read as 0.07%. The surrounding sentences also assume
 * that dormentes has the highest churn rate and contasChave the largest share of revenue at risk.
 */
const { semLog, churn } = medidas;

// Os números das simulações saem de simulacoes.py.
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    O K-Means é o algoritmo de agrupamento (<em>clustering</em>) mais usado. Ele é <strong>não supervisionado</strong>:
    os dados não têm rótulo, e não existe uma resposta certa para conferir. Você diz quantos grupos quer, k, e ele divide
    os pontos em k grupos de pontos parecidos. Cada grupo é representado pelo seu <strong>centroide</strong>, o ponto
    médio.
  </p>
  <p>
    Ele serve para segmentar clientes, juntar produtos ou documentos parecidos e reduzir as cores de uma imagem. Também
    serve para criar uma feature, o segmento, que outro modelo vai usar.
  </p>

  <h2>Intuição</h2>
  <p>Comece com k centroides em algum lugar. Depois repita dois passos, até nada mudar:</p>
  <ol>
    <li><strong>Atribuir:</strong> cada ponto vai para o centroide mais próximo.</li>
    <li><strong>Mover:</strong> cada centroide vai para a média dos pontos do seu grupo.</li>
  </ol>
  <p>
    É o algoritmo de Lloyd. No laboratório desta lição você dá um passo de cada vez. Repare na <strong>inércia</strong>, a
    soma das distâncias ao quadrado de cada ponto até o seu centroide: a cada passo ela cai ou fica igual. Por isso o
    algoritmo sempre converge. Mas ele pode parar num <strong>mínimo local</strong>, uma divisão que nenhum dos dois
    passos melhora e que não é a melhor de todas. Em qual ele para depende de onde os centroides começaram.
  </p>
  <p>
    O scikit-learn se defende de dois jeitos. O <strong>k-means++</strong> espalha os centroides iniciais, e
    <code>n_init</code> repete tudo várias vezes e fica com a menor inércia.
  </p>
  <p>
    O K-Means enxerga bolas. Ele vai bem com grupos mais ou menos redondos, de tamanho e densidade parecidos. Com grupos
    alongados, em anel ou em forma de lua, e com outliers, ele falha. Aí vale considerar o DBSCAN ou o clustering
    hierárquico.
  </p>

  <h2>Fórmula</h2>
  <p>O que o K-Means tenta diminuir é a inércia, também chamada de WCSS (<em>within-cluster sum of squares</em>):</p>
  <div class="formula">inércia = Σ<sub>c</sub> Σ<sub>x em c</sub> ‖x − μ<sub>c</sub>‖²</div>
  <p>
    A primeira soma passa pelos grupos, e a segunda, pelos pontos x de cada um. μ<sub>c</sub> é o centroide: a média dos
    pontos do grupo c.
  </p>

  <h2>Por que o algoritmo funciona</h2>
  <p>
    Achar os grupos e os centroides ao mesmo tempo é difícil. Cada passo resolve metade do problema, com a outra metade
    parada. Com os centroides fixos, a melhor escolha para cada ponto é o centroide mais próximo, por definição. Com os
    grupos fixos, o melhor centro é a média. A derivada mostra por quê:
  </p>
  <div class="formula">d/dμ Σ‖x − μ‖² = −2·Σ(x − μ) = 0<br>⇒ μ = média do grupo</div>
  <p>
    Nenhum passo aumenta a inércia, e há um número finito de jeitos de dividir os pontos. Logo, o algoritmo sempre para.
    Isso não garante a melhor divisão: achar o mínimo global é um problema NP-difícil, e o algoritmo de Lloyd só desce até
    um mínimo local.
  </p>
  <p>
    A inércia tem ainda outra leitura, sem centroide nenhum. Num grupo com n<sub>c</sub> pontos, ela é a soma das
    distâncias ao quadrado entre todos os pares ordenados, dividida por 2n<sub>c</sub>:
  </p>
  <div class="formula">
    Σ<sub>x em c</sub> ‖x − μ<sub>c</sub>‖²<br>= (1/2n<sub>c</sub>)·Σ<sub>x, y em c</sub> ‖x − y‖²
  </div>
  <p>
    Ou seja, inércia baixa quer dizer pontos perto uns dos outros. Confira com o grupo {A, B} do exemplo resolvido, mais
    adiante: A(1, 1) e B(2, 1) têm centroide (1,5; 1) e inércia 0,25 + 0,25 = 0,5. Pelos pares, (A, B) e (B, A) somam
    1 + 1 = 2, e 2/(2 × 2) = 0,5.
  </p>

  <h2>O início decide muito</h2>
  <p>O k-means++ sorteia os centroides iniciais um a um, entre os próprios pontos:</p>
  <ol>
    <li>O primeiro é um ponto qualquer.</li>
    <li>
      Para cada ponto x, calcule D(x), a distância até o centro já escolhido mais próximo. O próximo centro é sorteado com
      chance proporcional a D(x)².
    </li>
    <li>Repita até ter k centros.</li>
  </ol>
  <p>
    Pontos distantes têm mais chance, mas não certeza. Isso protege um pouco dos outliers: quem pegasse sempre o ponto
    mais distante começaria por eles. Arthur e Vassilvitskii, que propuseram o método em 2007, provaram que a inércia esperada fica, no máximo,
    a um fator O(log k) da ótima.
  </p>
  <p>
    Quanto isso vale na prática? Rodamos cada opção 60 vezes em 3.000 pontos, divididos em 15 grupos, e comparamos com a
    menor inércia conhecida.
  </p>
  ${figuraInicio()}
  <p>
    Dez inícios aleatórios ficaram bem piores que um único k-means++. Com k-means++ e 10 tentativas, todas as execuções
    chegaram a menos de 0,5% do melhor valor.
  </p>
  <p>
    O padrão do scikit-learn já é <code>init='k-means++'</code>. Só que, desde a versão 1.4, o padrão de
    <code>n_init</code> é <code>'auto'</code>, que com o k-means++ faz <strong>uma</strong> tentativa. Quando a qualidade
    importa, passe <code>n_init=10</code>.
  </p>

  <h2>Por que ele vê bolas</h2>
  <p>
    Pegue dois centroides e o segmento que os une. A fronteira entre os dois grupos corta esse segmento ao meio, em ângulo
    reto: é a <strong>mediatriz</strong>. Com vários centroides, essas fronteiras retas dividem o espaço em células
    convexas, o <strong>diagrama de Voronoi</strong>. Nenhuma escolha de centros faz uma célula convexa acompanhar uma lua
    ou um anel.
  </p>
  <p>
    Há uma segunda leitura. Uma <strong>mistura de gaussianas</strong> supõe que os dados vêm de várias distribuições
    normais e dá a cada ponto uma probabilidade por grupo. Se todas forem redondas e iguais, e essa variância comum
    encolher até zero, cada ponto passa a pertencer a um grupo só, e sobra o K-Means. Quando os grupos são alongados, a
    mistura completa consegue se esticar. O K-Means, não.
  </p>
  <p>
    Para comparar os dois, usamos o <strong>ARI</strong> (índice de Rand ajustado), que mede quanto dois agrupamentos
    concordam. Acordo total vale 1, e um agrupamento ao acaso fica perto de 0.
  </p>
  ${figuraFaixas()}
  <p>Outras formas, com o ARI entre os grupos encontrados e os verdadeiros:</p>
  ${tabela(
    ['Forma verdadeira dos grupos', 'K-Means', 'Mistura de gaussianas'],
    [
      ['Bolas iguais', '0,99', '0,99'],
      ['Faixas alongadas', '0,00', '0,00; com um bom início, <strong>1,00</strong>'],
      ['Um grupo enorme e dois minúsculos', '0,01', '0,14; com 20 inícios, 0,84'],
      ['Duas luas', '0,26', '0,49'],
    ],
  )}
  <p>
    A mistura consegue descrever grupos alongados e de tamanhos diferentes, mas quem decide é o início. No scikit-learn, ela
    parte do resultado do K-Means e muitas vezes fica presa nele. Com os grupos de tamanhos diferentes, resolve tentar vários
    inícios, com <code>n_init</code> e <code>init_params='k-means++'</code>. Com as faixas, nem 100 inícios
    bastaram enquanto não padronizamos as colunas. Depois disso, o ARI foi de 1,00 em todos os 20 sorteios. Com as luas, nenhum início resolve, e o
    <a href="#/ml/dbscan">DBSCAN</a> é melhor.
  </p>

  <h2>Quantos grupos? O teste honesto</h2>
  <p>
    Peça 4 grupos, e o K-Means devolve 4, mesmo que os dados não tenham nenhum. Para escolher k, há vários critérios, e
    todos também respondem alguma coisa. Testamos três deles em dados em que sabemos a resposta. A tabela traz a resposta mais
    comum em 10 sorteios. Em negrito, os acertos:
  </p>
  ${tabela(
    ['Dados', 'Silhueta', 'Gap', 'BIC (mistura)'],
    [
      ['4 grupos: 1 distante e 3 próximos', '2', '<strong>4</strong>', '<strong>4</strong>'],
      ['4 grupos muito sobrepostos', '3', '1', '1'],
      ['8 grupos bem separados', '<strong>8</strong>', '2', '<strong>8</strong>'],
      ['Sem grupos: uniforme em 2 dimensões', '4', '<strong>1</strong>', '3'],
      ['Sem grupos: normal em 5 dimensões', '6', '<strong>1</strong>', '<strong>1</strong>'],
    ],
  )}
  <ul>
    <li>
      <strong>Silhueta:</strong> compara a distância de cada ponto ao próprio grupo com a distância ao grupo vizinho. Ela
      só existe a partir de k = 2, então nunca pode dizer "aqui não há grupos". Nos dados sem grupos, a melhor silhueta foi
      0,41 no uniforme e 0,15 no normal. Ela também prefere a divisão mais grosseira: com um grupo distante, escolheu
      k = 2.
    </li>
    <li>
      <strong>Estatística gap:</strong> compara o log da inércia com o de dados espalhados por igual. Foi ela que percebeu a
      falta de grupos nos dois casos. Mas a regra usual para no primeiro k aceitável, e por isso ficou no 2, longe do 8.
    </li>
    <li>
      <strong>BIC:</strong> mede o ajuste de uma mistura de gaussianas e desconta a complexidade dela. Acertou quando os
      grupos eram mesmo gaussianos e separados, e inventou 3 grupos nos dados uniformes.
    </li>
    <li>
      <strong>Cotovelo:</strong> é o k em que a curva da inércia deixa de cair depressa. A inércia sempre cai, e o cotovelo
      está no olho de quem vê. Use-o só como apoio.
    </li>
  </ul>
  <p>
    O critério mais próximo do uso real é a <strong>estabilidade</strong>. Treine o K-Means em duas reamostras dos
    clientes, classifique todos com cada modelo e meça o acordo. Uma divisão que muda a cada amostra não pode sustentar um
    processo da empresa.
  </p>
  ${figuraEstabilidade()}
  <p>
    Estável também não quer dizer real: a estabilidade serve para <a href="#/ml/metricas-clustering/teoria">descartar valores
    de k</a>, e não para escolher um. Ela só desempata quando os outros critérios quase não distinguem os k, como no projeto
    guiado. Nos dados uniformes, k = 4 teve ARI de 0,84: um quadrado sempre se divide em
    quadrantes parecidos. Nos dados normais de 5 dimensões, também sem grupos, ele ficou em 0,26. O último teste é
    sempre externo: os grupos separam alguma coisa que não entrou no treino?
  </p>

  <h2>A escolha das colunas é o modelo</h2>
  <p>
    Sem rótulo, é a distância que define o que é parecido. Quem escolhe as colunas e a escala delas decide o resultado.
  </p>
  <p>
    <strong>Escala.</strong> Simulamos pessoas de três faixas de idade, com uma renda que não tem nada a ver com a faixa. O
    K-Means recupera as faixas?
  </p>
  ${tabela(
    ['Colunas', 'ARI'],
    [
      ['Idade e renda, sem padronizar', '0,00'],
      ['Idade e renda, padronizadas', '0,43'],
      ['Só idade', '<strong>0,995</strong>'],
    ],
  )}
  <p>
    Padronizar impede a renda de dominar a distância, mas dá a ela o mesmo peso da idade. O maior ganho veio de tirar a
    coluna que não importava.
  </p>
  <p>
    <strong>Colunas de ruído.</strong> Agora há grupos reais em 4 colunas. Juntamos a elas colunas de puro ruído e
    padronizamos tudo. Cada ARI é a média de 5 sorteios:
  </p>
  ${tabela(
    ['Colunas de ruído', 'K-Means', 'PCA com 4 componentes + K-Means'],
    [
      ['0', '0,92', '0,92'],
      ['4', '0,92', '0,83'],
      ['16', '0,81', '0,49'],
      ['64', '0,04', '0,07'],
    ],
  )}
  <p>
    Poucas colunas de ruído quase não atrapalham; muitas apagam os grupos. É a padronização que dá ao ruído o mesmo peso do
    sinal. Sem ela, as colunas dos grupos variam mais, e com 64 de ruído o ARI ainda é 0,91. O PCA não salvou o resultado, e
    com 4 e 16 colunas até o piorou. Quando o ruído varia tanto quanto o sinal, as componentes misturam os dois.
    O <a href="#/ml/pca">PCA</a> só ajuda quando o sinal varia mais que o ruído.
  </p>
  <p>
    <strong>Colunas redundantes.</strong> A inércia soma coluna por coluna. Uma informação repetida em três colunas
    parecidas pesa três vezes. Procure colunas correlacionadas antes de agrupar.
  </p>
  <p>
    <strong>Assimetria.</strong> No projeto guiado, sem o log, ${semLog.gigantes} clientes gigantes ganharam um centroide só
    para eles. Os grupos mudaram muito: o ARI com a versão em log é ${formatar(semLog.ari, 2)}.
  </p>

  <h2>Outliers roubam centroides</h2>
  <p>
    A média usa todos os pontos, e a distância entra ao quadrado. Uns poucos pontos muito distantes podem ficar com um
    centroide inteiro. Veja três grupos de cerca de 167 pontos, com k = 3, quando acrescentamos pontos em (50, 50):
  </p>
  ${tabela(
    ['Pontos em (50, 50)', 'ARI', 'Tamanho dos grupos'],
    [
      ['0', '1,00', '167 / 167 / 166'],
      ['1', '1,00', '167 / 167 / 167'],
      ['3', '0,57', '3 / 166 / 334'],
      ['5', '0,57', '5 / 166 / 334'],
    ],
  )}
  <p>
    O efeito não é gradual; é um salto. Bastaram 3 pontos em 503 para dois grupos reais virarem um.
  </p>
  <p>
    Desconfie de grupos minúsculos e olhe quem está neles. Remova ou limite os valores extremos. Ou troque de método: o
    k-medoids usa pontos reais como centros, e o DBSCAN marca os isolados como ruído.
  </p>

  <h2>K-Means em produção</h2>
  <ul>
    <li>
      <strong>O número do grupo não significa nada</strong> e muda a cada treino. Dê nomes por uma regra sobre o perfil de
      cada grupo, e alinhe duas versões com <code>linear_sum_assignment</code>, do SciPy. No projeto guiado, depois de
      alinhados, dois treinos concordaram em ${formatar(medidas.concordancia, 1)}% dos clientes.
    </li>
    <li>
      <strong>Cliente novo não pede treino novo.</strong> Use <code>predict</code>, com a mesma padronização. Treine de novo
      só quando a estabilidade ou os perfis mostrarem que algo mudou.
    </li>
    <li>
      <strong>Separe taxa de valor.</strong> No projeto, os clientes dormentes têm a maior taxa de cancelamento,
      ${churn.dormentes}%. Mas são as contas-chave, com ${churn.contasChave}%, que concentram ${medidas.parcelaDoRisco}% da
      receita em risco.
    </li>
    <li>
      <strong>Muitos dados:</strong> com 100 mil pontos, <code>MiniBatchKMeans</code> levou cerca de um quarto do tempo do
      <code>KMeans</code> e, na mediana de 20 sorteios, chegou à mesma inércia. <code>BisectingKMeans</code> não foi mais rápido, e a
      inércia ficou 5% pior.
    </li>
    <li>
      <strong>Grupos como features:</strong> as distâncias até os centroides dão fronteiras curvas a um modelo linear. Em
      duas luas, a regressão logística foi de 87% para 98% de acerto, com k = 20. Nos dígitos escritos à mão, o ganho foi
      pequeno: de 96,7% para 97,3%, com k = 200. Ponha o K-Means dentro do pipeline, para ele só ver o treino.
    </li>
    <li>
      <strong>Busca vetorial:</strong> o índice IVF divide os embeddings com o K-Means e, a cada busca, visita só as listas
      mais próximas. Veja <a href="#/ia-generativa/bancos-vetoriais">Bancos vetoriais</a>.
    </li>
  </ul>

  <h2>Quando usar</h2>
  <p>Responda às perguntas em ordem e pare no primeiro "sim":</p>
  ${tabela(
    ['Pergunta', 'Se sim'],
    [
      ['1. Existe um y para prever?', 'Um modelo supervisionado. Não troque um rótulo por um agrupamento.'],
      [
        '2. Basta dividir o espaço, mesmo sem grupos naturais (compressão, IVF, atendimento por região)?',
        'K-Means, sem exigir que os grupos sejam reais.',
      ],
      ['3. Os grupos têm formas irregulares, e há ruído?', 'DBSCAN.'],
      ['4. Os grupos são alongados, ou você quer uma probabilidade por ponto?', 'Mistura de gaussianas.'],
      [
        '5. Você quer uma hierarquia, com grupos dentro de grupos?',
        '<a href="#/ml/clustering-hierarquico">Clustering hierárquico</a>.',
      ],
      ['6. As colunas são categóricas?', 'K-Modes, ou uma distância feita para categorias.'],
      [
        '7. Os dados são numéricos, com muitos pontos e grupos compactos?',
        'K-Means, com log nas caudas, padronização e k-means++.',
      ],
    ],
  )}
  <ul>
    <li>
      Para escolher k, junte a estabilidade, ao menos um critério interno, como a silhueta, uma validação externa e o que a
      empresa consegue fazer com os grupos. Quatro segmentos que alguém usa valem mais que 11 que ninguém entende.
    </li>
    <li>Compare sempre com a hipótese de que não há grupo nenhum.</li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>É simples, rápido e aguenta muitos dados.</li>
        <li>É fácil de explicar: cada cliente vai para o perfil médio mais parecido com ele.</li>
        <li>Os centroides resumem cada grupo.</li>
        <li>Classifica pontos novos com <code>predict</code>.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Você precisa escolher k antes.</li>
        <li>Supõe grupos redondos e de tamanho parecido.</li>
        <li>É sensível à escala e a outliers, que puxam a média.</li>
        <li>O resultado depende do início: há mínimos locais.</li>
        <li>Sempre devolve k grupos, mesmo que os dados não tenham nenhum.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    São cinco pontos: A(1, 1), B(2, 1), C(8, 9), D(9, 8) e E(5, 5). Queremos k = 2 grupos, e os centroides começam em
    c₀ = (1, 1) e c₁ = (9, 8). As contas são três:
  </p>
  <div class="formula">
    distância² = (x − c<sub>x</sub>)² + (y − c<sub>y</sub>)²<br>centroide novo = média do grupo<br>inércia = Σ distância² até o centroide
  </div>
  <ol>
    <li>
      <strong>Atribuir:</strong> A e B vão para c₀; C e D, para c₁. O ponto E está no meio: a distância² até c₀ é
      16 + 16 = 32, e até c₁, 16 + 9 = 25. Ele vai para c₁.
    </li>
    <li>
      <strong>Mover:</strong> c₀ = (1,5; 1) e c₁ = ((8 + 9 + 5)/3; (9 + 8 + 5)/3) = (7,33; 7,33).
    </li>
    <li>
      <strong>Atribuir de novo:</strong> de E até c₀ são 3,5² + 4² = 28,25, e até c₁, 2,33² × 2 ≈ 10,9. Ninguém troca de
      grupo: convergiu.
    </li>
    <li>
      <strong>Inércia:</strong> A e B somam 0,25 + 0,25. C, D e E somam (0,67² + 1,67²) + (1,67² + 0,67²) + 2,33² × 2. No
      total, 0,5 + 3,22 + 3,22 + 10,89 ≈ 17,8.
    </li>
  </ol>
  ${figuraExemplo()}

  <h2>Como usar no scikit-learn</h2>
  <p>Uma segmentação de clientes, da padronização à estabilidade, e um agrupamento com pesos no fim:</p>
  ${codigo(py`
    import numpy as np
    from sklearn.cluster import KMeans
    from sklearn.metrics import adjusted_rand_score, silhouette_score
    from sklearn.preprocessing import StandardScaler

    # clientes: uma linha por cliente
    colunas = ['recencia', 'frequencia', 'valor']
    escala = StandardScaler()
    X = escala.fit_transform(clientes[colunas])

    # Cotovelo e silhueta
    for k in range(2, 9):
        km = KMeans(n_clusters=k, n_init=10, random_state=42).fit(X)
        print(k, round(km.inertia_, 1), round(silhouette_score(X, km.labels_), 3))

    # O modelo final; a numeração, de 0 a 3, é arbitrária
    modelo = KMeans(n_clusters=4, n_init=10, random_state=42).fit(X)
    clientes['segmento'] = modelo.labels_
    print(clientes.groupby('segmento')[colunas].mean())
    print(modelo.cluster_centers_)  # na escala padronizada
    segmento_dos_novos = modelo.predict(escala.transform(novos[colunas]))

    # Estabilidade: duas reamostras dividem os clientes do mesmo jeito?
    r = np.random.RandomState(0)
    a = r.randint(0, len(X), len(X))
    b = r.randint(0, len(X), len(X))
    modelo_a = KMeans(n_clusters=4, n_init=10, random_state=0).fit(X[a])
    modelo_b = KMeans(n_clusters=4, n_init=10, random_state=1).fit(X[b])
    # O ARI ignora a numeração dos grupos
    print(adjusted_rand_score(modelo_a.predict(X), modelo_b.predict(X)))

    # Com pesos: cidades de maior demanda puxam mais os centros
    centros = KMeans(n_clusters=3, n_init=10, random_state=42)
    centros.fit(cidades[['x', 'y']], sample_weight=cidades['demanda'])
  `)}
  <p class="destaque">
    Os números dos grupos são arbitrários, e rodar de novo pode trocá-los. Num relatório, descreva cada grupo pelas suas
    médias, e não pelo número.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Base teórica:</strong> o capítulo 12 de <em>An Introduction to Statistical Learning</em> e o capítulo 9 de
      <em>Pattern Recognition and Machine Learning</em>, que liga o K-Means às misturas pelo algoritmo EM.
    </li>
    <li>
      <strong>Prática com código:</strong> o capítulo de aprendizado não supervisionado de
      <em>Hands-On Machine Learning</em>.
    </li>
    <li>
      <strong>Variações:</strong> k-medoids (PAM), K-Modes, kernel K-Means, clustering espectral e BIRCH.
    </li>
    <li>
      <strong>Escala:</strong> <code>MiniBatchKMeans</code>, a variante de Elkan, que poupa contas de distância, e os índices
      da biblioteca Faiss, baseados no K-Means.
    </li>
    <li>
      <strong>Estabilidade:</strong> a revisão de 2010, na lista de leituras, discute o que ela mostra e o que não mostra.
    </li>
    <li>
      <strong>Avaliação:</strong> silhueta, Davies-Bouldin e ARI estão em
      <a href="#/ml/metricas-clustering">Avaliação de agrupamentos</a>.
    </li>
  </ul>
`;
