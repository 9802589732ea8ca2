import { formatar, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/dbscan';
import { nucleosEsperados } from './dados';
import { figuraChapa, figuraEps, figuraExemplo } from './figuras';

/** Contagens médias: as menores que 1 precisam de mais uma casa. */
const contagem = (valor: number) => formatar(valor, valor < 1 ? 2 : 1);

/**
 * Quantas vezes o ponto mais distante está mais longe que o mais próximo, com 2, 10 e 200 colunas: a mediana de 200
 * pontos, entre 1.000 sorteados por np.random.RandomState(0).uniform(0, 1, (1000, colunas)).
 */
const contraste = { com2: 68, com10: 3.8, com200: 1.3 };

// Os números das simulações saem de simulacoes.py.
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Olhe um mapa de pontos, e você vê os grupos na hora: são os lugares cheios, separados por vazios. O DBSCAN
    (<em>Density-Based Spatial Clustering of Applications with Noise</em>) faz isso com uma regra. Para ele, um grupo é uma
    região cheia de pontos, separada das outras por regiões vazias. Ele agrupa por <strong>densidade</strong>.
  </p>
  <p>Isso muda três coisas em relação ao K-Means:</p>
  <ul>
    <li>Você não diz quantos grupos quer. O número sai dos dados.</li>
    <li>Os grupos podem ter qualquer forma: luas, anéis, faixas.</li>
    <li>
      Pontos isolados não entram em grupo nenhum. Eles são <strong>ruído</strong> e recebem o rótulo −1. Isso também ajuda a
      achar anomalias.
    </li>
  </ul>

  <h2>Intuição</h2>
  <p>"Cheio" precisa de uma medida. O DBSCAN usa dois parâmetros:</p>
  <ul>
    <li><strong>eps</strong> (ε): o raio da vizinhança de um ponto;</li>
    <li>
      <strong>min_samples</strong> (ou minPts): quantos pontos, contando o próprio, tornam essa vizinhança densa.
    </li>
  </ul>
  <p>Com eles, cada ponto é de um de três tipos:</p>
  <table>
    <thead>
      <tr><th>Tipo</th><th>Regra</th><th>No laboratório</th></tr>
    </thead>
    <tbody>
      <tr><td>Núcleo</td><td>tem pelo menos min_samples pontos a até eps</td><td>bolinha cheia</td></tr>
      <tr><td>Borda</td><td>não é núcleo, mas está a até eps de um</td><td>bolinha vazada</td></tr>
      <tr><td>Ruído</td><td>nem uma coisa nem outra</td><td>um ×, rótulo −1</td></tr>
    </tbody>
  </table>
  <p>
    Núcleos a até eps um do outro ficam no mesmo grupo. O grupo se espalha assim, de vizinho em vizinho, e pode fazer curvas.
    As bordas entram no grupo do núcleo que está perto delas.
  </p>
  <p>Mexa no eps do laboratório e veja os dois erros possíveis:</p>
  <ul>
    <li><strong>Grande demais:</strong> os grupos se alcançam, e tudo vira um só.</li>
    <li><strong>Pequeno demais:</strong> quase tudo vira ruído, ou um grupo se quebra em pedaços.</li>
  </ul>
  <p>Para achar um bom eps, comece pelo <strong>gráfico da k-distância</strong>:</p>
  <ol>
    <li>Calcule a distância de cada ponto ao seu k-ésimo vizinho, com k = min_samples.</li>
    <li>Ponha essas distâncias em ordem crescente e desenhe a curva.</li>
    <li>Procure o joelho, onde ela começa a subir depressa. A altura dele é um bom eps.</li>
  </ol>

  <h2>O que define um grupo</h2>
  <p>O artigo de Ester e colegas (1996) que criou o DBSCAN define um grupo com três relações entre pontos:</p>
  <ul>
    <li><strong>Diretamente alcançável:</strong> q está a até eps de p, e p é núcleo.</li>
    <li>
      <strong>Alcançável:</strong> há uma corrente de p a q, em que cada ponto é diretamente alcançável do anterior.
    </li>
    <li><strong>Conectados:</strong> p e q são alcançáveis de um mesmo núcleo, o.</li>
  </ul>
  <div class="formula">
    p → q: d(p, q) ≤ eps, e p é núcleo<br>p ⇒ q: p → p₁ → p₂ → … → q<br>p e q conectados: o ⇒ p e o ⇒ q
  </div>
  <p>Um grupo é um conjunto de pontos conectados ao qual não dá para juntar mais nenhum.</p>
  <p>
    A primeira relação tem mão única. Uma borda é alcançável de um núcleo, mas nada é alcançável a partir dela. Por isso o
    grupo para de crescer nas bordas. Duas regiões densas nunca se juntam só porque dividem uma borda.
  </p>
  <p>
    <strong>A ordem dos pontos importa?</strong> Para os núcleos, não. Para as bordas, pode importar. Ponha sete pontos numa
    reta, em 0; 0,4; 0,8; 1,8; 2,8; 3,2 e 3,6, com eps = 1 e min_samples = 4. Os núcleos são 0,8 e 2,8, e um não alcança o
    outro. O ponto 1,8 está a 1 de cada um: é borda dos dois. Ele fica com o grupo que for processado primeiro. Nessa ordem, é o
    da esquerda; com os dados de trás para a frente, é o da direita.
  </p>
  <p>
    Isso é raro. Sorteamos 60 bases de 600 pontos, em dois grupos próximos, e embaralhamos cada uma 50 vezes. Só em 6 bases
    algum ponto mudou de grupo, e nunca mais de 4. Mas um basta para quebrar um teste automático que compara os rótulos ponto a
    ponto.
  </p>
  <p>
    <strong>Um parente próximo.</strong> Com min_samples = 2, todo ponto que tem um vizinho é núcleo. A regra passa a ser:
    ligue quem está a até eps. Isso é a ligação simples do
    <a href="#/ml/clustering-hierarquico">clustering hierárquico</a>, cortada na altura eps, com os pontos sozinhos como ruído.
    Em duas luas com 400 pontos, os dois métodos deram o mesmo resultado nos três cortes que testamos: 40 grupos e 45 pontos de
    ruído com eps = 0,1; 3 grupos com 0,2; e 2 grupos com 0,3.
  </p>
  <p>
    A ligação simples tem um defeito conhecido, o encadeamento: uma fila de pontos basta para juntar dois grupos. O que protege
    o DBSCAN é um min_samples maior. Ligamos dois grupos por uma fila com um ponto a cada 0,21 e usamos eps = 0,25. Cada ponto
    da fila tem 3 pontos no raio, contando ele mesmo. O <strong>ARI</strong> mede quanto os grupos achados concordam com os
    verdadeiros: 1 é acordo total, e perto de 0 é o acaso.
  </p>
  ${tabela(
    ['min_samples', 'Grupos', 'Pontos de ruído', 'ARI'],
    [
      ['3', '1, mais um fragmento', '10', '0,00'],
      ['4', '2', '24', '<strong>0,94</strong>'],
      ['8', '2', '43', '0,86'],
    ],
  )}
  <p>
    Com 4, os pontos da fila deixam de ser núcleos, e a ponte cai. Com 8, ela continua desfeita, mas os grupos perdem as
    beiradas.
  </p>

  <h2>Como escolher eps e min_samples</h2>
  <p>
    <strong>Comece por min_samples.</strong> É ele que diz o que é denso, e costuma ser fixado antes do eps. O artigo original
    usa 4 em duas dimensões. Sander e colegas (1998) sugerem 2 × o número de dimensões. Com muito ruído, muitos dados ou pontos
    repetidos, vale subir mais, como recomendam Schubert e colegas (2017).
  </p>
  <p>
    <strong>Depois, o eps.</strong> A k-distância funciona por um motivo exato. Chame de d(p) a distância de p ao seu vizinho de
    número min_samples, contando p como o primeiro. Então:
  </p>
  <div class="formula">p é núcleo ⇔ d(p) ≤ eps</div>
  <p>
    A curva em ordem mostra, para cada eps, quantos pontos seriam núcleos. Nas regiões densas d(p) é pequeno, e no ruído é
    grande. O joelho é a passagem de um para o outro.
  </p>
  <p>
    No scikit-learn, quando você consulta <code>kneighbors</code> com os próprios dados do ajuste, o primeiro vizinho de cada
    ponto é ele mesmo. A coluna certa é a de índice <code>min_samples - 1</code>.
  </p>
  <p>
    O joelho é uma pista, não a resposta. Teste valores em volta dele. Nas duas luas, com min_samples = 5:
  </p>
  ${tabela(
    ['eps', 'Grupos', 'Pontos de ruído', 'ARI'],
    // make_moons(400, noise=0.07, random_state=0), padronizado; são também as luas da seção anterior.
    [
      ['0,05', '2', '390', '0,00'],
      ['0,10', '31', '114', '0,04'],
      ['0,15', '6', '25', '0,50'],
      ['0,20', '3', '2', '0,93'],
      ['0,30', '2', '0', '<strong>1,00</strong>'],
      ['0,50', '1', '0', '0,00'],
    ],
  )}
  <p>
    O acerto total fica entre valores que falham por motivos opostos: antes dele há pedaços demais, e depois, tudo junto.
  </p>
  <p>
    Schubert e colegas dão dois sinais de alerta. Um é o ruído fora da faixa usual, de 1% a 30% dos pontos. O outro é um grupo só
    com mais de 20% a 50% dos pontos agrupados. Não são leis. Na chapa de aço do projeto guiado, só o fundo já é
    ${porcento(medidas.fundo / medidas.pontos)} dos pontos.
  </p>

  <h2>Calibrar contra o acaso</h2>
  <p>
    O DBSCAN achou um grupo. Ele é real? A pergunta útil é outra: <strong>quantos grupos o método acharia em dados sem grupo
    nenhum?</strong> Pontos jogados ao acaso também se juntam aqui e ali.
  </p>
  <p>
    Dá para calcular. Com λ pontos por unidade de área, espalhados por igual, o número de vizinhos dentro de eps segue uma
    distribuição de Poisson. A média μ é a densidade vezes a área do círculo:
  </p>
  <div class="formula">
    μ = λ × π × eps²<br>N ~ Poisson(μ)<br>P(núcleo) = P(N ≥ min_samples − 1)<br>núcleos esperados = n × P(núcleo)
  </div>
  <p>
    É min_samples − 1 porque o próprio ponto já conta. Faça a conta com a chapa do projeto: 500 pontos em 4,5 milhões de mm²,
    eps = 40 e min_samples = 4.
  </p>
  <ul>
    <li>μ = 500/4.500.000 × π × 40² = 0,5585.</li>
    <li>P(N ≥ 3) = 1 − e<sup>−0,5585</sup> × (1 + 0,5585 + 0,1560) = 0,0192.</li>
    <li>500 × 0,0192 = 9,6 núcleos, por puro acaso.</li>
  </ul>
  <p>Comparamos a previsão com 40 chapas simuladas, todas sem defeito. Qualquer grupo nelas é falso:</p>
  ${tabela(
    ['Pontos', 'eps', 'min_samples', 'Chapas com grupo falso', 'Núcleos previstos', 'Núcleos medidos'],
    medidas.acaso.map(([n, eps, ms, medidos, chapas]) => [
      formatar(n, 0),
      String(eps),
      String(ms),
      `${chapas} de 40`,
      contagem(nucleosEsperados(n, eps, ms)),
      contagem(medidos),
    ]),
  )}
  <p>
    A previsão costuma ficar um pouco acima da medida, porque um ponto perto da beirada da chapa tem menos vizinhos. O mais
    importante está nas linhas de 1.000 pontos. Com eps = 70 e min_samples = 10, nenhuma chapa dava alarme falso. O fundo dobrou,
    e todas passaram a dar.
  </p>
  <p class="destaque">min_samples tem que acompanhar a densidade do fundo. Se ela muda, a regra precisa ser refeita.</p>
  <p>
    Essa conta vale para um fundo uniforme em duas dimensões. Com mais colunas, simule: sorteie o mesmo número de pontos por
    igual na faixa de cada uma e rode o DBSCAN com os mesmos parâmetros. Embaralhar cada coluna dos seus dados só serve se
    nenhuma, sozinha, já mostra os grupos.
  </p>

  <h2>Como não se enganar ao avaliar</h2>
  <p>
    <strong>A silhueta sem o ruído premia quem descarta.</strong> A silhueta mede se cada ponto está mais perto do seu grupo que
    do vizinho. Como o ruído não tem grupo, é comum tirá-lo antes da conta. Veja o que acontece em duas luas com 40 pontos
    soltos. A cobertura é a parte dos pontos que ficou em algum grupo:
  </p>
  ${tabela(
    ['eps', 'Grupos', 'Cobertura', 'Silhueta sem o ruído', 'ARI'],
    [
      ['0,05', '22', '31%', '<strong>0,75</strong>', '−0,03'],
      ['0,08', '19', '81%', '0,41', '0,10'],
      ['0,12', '2', '92%', '0,33', '0,92'],
      ['0,20', '2', '94%', '0,32', '<strong>0,93</strong>'],
      ['0,40', '2', '99%', '0,20', '0,05'],
    ],
  )}
  <p>
    A maior silhueta veio do pior agrupamento: 22 fragmentos, com mais de dois terços dos pontos jogados fora. Além disso, a silhueta
    favorece grupos convexos, e o DBSCAN existe para achar os outros. Mostre sempre, junto com ela, a cobertura e o tamanho dos
    grupos. Há mais sobre isso em <a href="#/ml/metricas-clustering">métricas de clustering</a>.
  </p>
  <p>
    <strong>O ARI pode contar ruído como acerto.</strong> Para ele, −1 é só mais um grupo. Se um grupo real inteiro vira ruído, o
    ARI vê uma separação perfeita. Foi o que aconteceu com dois grupos densos e um ralo, de 300 pontos cada:
  </p>
  ${tabela(
    ['Método', 'Grupos achados', 'Pontos perdidos do grupo ralo', 'ARI'],
    [
      ['DBSCAN, eps = 0,2', '2 de 3', '<strong>300 de 300</strong>', '<strong>1,00</strong>'],
      ['DBSCAN, eps = 0,8', '2 de 3', '28 de 300', '0,53'],
      ['HDBSCAN', '3', 'nenhum', '1,00'],
      ['OPTICS', '3', 'nenhum', '1,00'],
    ],
  )}
  <p>
    Quem perdeu um grupo inteiro tem o mesmo ARI de quem acertou tudo. Com eps = 0,8 o grupo ralo aparece, mas os dois densos se fundem num só:
    daí o 0,53. Quando você conhece os rótulos, conte também quantos pontos reais viraram
    ruído. Ou dê a cada ponto de ruído um rótulo só dele antes do ARI: na primeira linha, ele cai de 1,00 para 0,73.
  </p>

  <h2>Quando um eps só não basta</h2>
  <p>
    A chapa do projeto tem duas placas de carepa muito densas, a 50 mm uma da outra, e uma mancha larga e rala. Para separar as
    placas, o raio tem que ser pequeno. Para a mancha não se desfazer, tem que ser grande.
  </p>
  ${figuraEps()}
  <p>
    O <strong>HDBSCAN</strong>, de 2013, troca o raio fixo por uma hierarquia. Ele começa pela distância de núcleo c(p), que é a
    própria k-distância. Com ela, define a <strong>distância de alcance mútuo</strong> entre dois pontos:
  </p>
  <div class="formula">d<sub>mr</sub>(a, b)<br>= max(c(a), c(b), d(a, b))</div>
  <p>
    Numa região densa, c é pequeno, e a distância quase não muda. Numa região rala, c é grande e afasta os pontos. Uma fila rala
    entre dois grupos passa a ligar menos. O resto tem três passos:
  </p>
  <ol>
    <li>Faça a ligação simples com d<sub>mr</sub>. Sai uma árvore, com todos os raios de uma vez.</li>
    <li>
      Condense a árvore: um ramo com menos de <code>min_cluster_size</code> pontos não é um grupo, são pontos que se soltaram.
    </li>
    <li>Fique com os ramos que sobrevivem por mais tempo. O tempo se mede em λ = 1/distância:</li>
  </ol>
  <div class="formula">
    estabilidade =<br>Σ<sub>pontos</sub> (λ<sub>ao sair</sub> − λ<sub>ao nascer</sub>)
  </div>
  <p>
    Um corte reto nessa árvore, na mesma altura para todos, dá os grupos do DBSCAN, só que sem as bordas, que viram ruído. O
    HDBSCAN corta cada ramo na sua altura. O <strong>OPTICS</strong>, de 1999, parte de uma ideia parecida: põe os pontos em
    ordem e desenha um gráfico de alcance, em que cada vale é um grupo.
  </p>
  ${figuraChapa()}
  <p>
    O HDBSCAN também se engana. Em chapas sem defeito, ele inventou ${formatar(medidas.falsos.semFiltro, 1)} grupos por chapa, em
    média. No projeto, um filtro de densidade remove todos.
  </p>

  <h2>DBSCAN na prática</h2>
  <ul>
    <li>
      <strong>Escala:</strong> eps é um raio só para todas as colunas. Padronize quando as unidades forem diferentes. Não
      padronize quando a distância já tem sentido, como em milímetros numa chapa.
    </li>
    <li>
      <strong>Mapas:</strong> um grau de longitude não tem o mesmo tamanho de um grau de latitude. Use
      <code>metric='haversine'</code>, com as coordenadas em radianos e o eps dividido pelo raio da Terra.
    </li>
    <li>
      <strong>Pontos novos:</strong> o DBSCAN do scikit-learn não tem <code>predict</code>. Procure o núcleo mais próximo: se ele
      estiver a até eps, o ponto entra no grupo dele.
    </li>
    <li>
      <strong>Muitas colunas:</strong> se são independentes, as distâncias ficam parecidas, e "perto" perde o sentido.
      Sorteamos 1.000 pontos por igual. Com 2 colunas, o ponto mais distante fica, tipicamente, ${contraste.com2} vezes mais longe que o mais próximo. Com 10
      colunas, ${formatar(contraste.com10, 1)} vezes; com 200, só ${formatar(contraste.com200, 1)}. Reduza as colunas antes, por seleção ou com <a href="#/ml/pca/teoria">PCA</a>.
    </li>
    <li>
      <strong>Muitos pontos:</strong> o scikit-learn guarda a lista de vizinhos de todos os pontos. Com um eps grande, ela pode não
      caber na memória.
    </li>
  </ul>

  <h2>Quando usar</h2>
  ${tabela(
    ['Situação', 'Escolha'],
    [
      ['Grupos de forma irregular, com ruído e densidade parecida', 'DBSCAN'],
      ['Grupos de densidades muito diferentes', 'HDBSCAN ou OPTICS'],
      ['Grupos redondos, e todo ponto precisa de um grupo', '<a href="#/ml/k-means">K-Means</a>'],
      ['O raio tem um sentido no problema, como "pedidos a até 400 m"', 'DBSCAN, com esse raio'],
      [
        'Você só quer os pontos estranhos',
        'Um método de <a href="#/ml/deteccao-anomalias">detecção de anomalias</a>, que dá um escore a cada ponto',
      ],
    ],
  )}

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Acha grupos de qualquer forma.</li>
        <li>Não pede o número de grupos.</li>
        <li>Separa o ruído em vez de forçá-lo num grupo.</li>
        <li>Não depende de um sorteio: os mesmos dados dão o mesmo resultado.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>É muito sensível ao eps.</li>
        <li>Um eps só não serve a densidades diferentes.</li>
        <li>Perde força com muitas colunas independentes.</li>
        <li>Não classifica pontos novos sozinho.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    São oito pontos: A(1, 1), B(2, 1), C(1, 2), D(3, 2), E(6, 4), F(7, 4), G(6, 5) e H(8, 1). Use eps = 1,5 e min_samples = 3.
  </p>
  <ol>
    <li>
      <strong>Conte os vizinhos</strong>, com o próprio ponto. A tem A, B e C: são 3. B tem A, B, C e D, porque a distância até D é
      √(1² + 1²) = 1,41: são 4. C tem A, B e C: são 3. D tem só B e D: são 2. E, F e G têm uns aos outros: são 3 para cada. H só tem
      ele mesmo.
    </li>
    <li><strong>Marque os núcleos:</strong> A, B, C, E, F e G, que têm pelo menos 3.</li>
    <li><strong>Espalhe os grupos:</strong> A alcança B e C: grupo 0. E alcança F e G: grupo 1.</li>
    <li><strong>Junte as bordas:</strong> D não é núcleo, mas está a 1,41 de B. Entra no grupo 0.</li>
    <li><strong>O que sobra é ruído:</strong> H recebe −1.</li>
  </ol>
  ${figuraExemplo()}

  <h2>Como usar no scikit-learn</h2>
  <p>Da k-distância ao resultado, com a cobertura sempre à vista. No fim, o HDBSCAN, que não pede eps:</p>
  ${codigo(py`
    import numpy as np
    from sklearn.cluster import DBSCAN, HDBSCAN
    from sklearn.datasets import make_moons
    from sklearn.neighbors import NearestNeighbors
    from sklearn.preprocessing import StandardScaler

    X, _ = make_moons(400, noise=0.07, random_state=0)
    X = StandardScaler().fit_transform(X)
    min_samples = 5

    # A k-distância, em ordem: procure o joelho
    distancias, _ = NearestNeighbors(n_neighbors=min_samples).fit(X).kneighbors(X)
    kdist = np.sort(distancias[:, min_samples - 1])
    print(np.percentile(kdist, [50, 90, 99]).round(2))

    # Valores em volta dele
    for eps in [0.15, 0.2, 0.3, 0.5]:
        rotulos = DBSCAN(eps=eps, min_samples=min_samples).fit_predict(X)
        grupos = rotulos.max() + 1
        cobertura = (rotulos != -1).mean()
        print(f'eps {eps}: {grupos} grupos, cobertura {cobertura:.0%}')

    # Todas as densidades de uma vez
    modelo = HDBSCAN(min_cluster_size=25).fit(X)
    print(modelo.labels_.max() + 1, 'grupos')
    print(modelo.probabilities_[:5].round(2))  # a força da ligação de cada ponto com o seu grupo
  `)}
`;
