/*
 * Builds the theory page of a hierarchical clustering lesson as one HTML string, with its prose in
 * Portuguese. Measured results arrive already computed as imports; they pass through the small
 * formatters declared here and land in table rows or in the middle of sentences, while the figure
 * functions are called without arguments at the point where each drawing belongs. No clustering
 * runs here: the arithmetic is limited to the memory estimate, one square root and one maximum.
 * The helpers keep no state between calls. The sentences around the interpolated numbers are fixed
 * text, so new measurements can contradict a conclusion without any error.
 */
import { formatar, n1, n2, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/clustering-hierarquico';
import {
  comGrupos,
  comOutliers,
  estabilidadeEm20Bases,
  estabilidades,
  formas,
  inversoes,
  misturaNasFaixas,
  outrasBases,
  porDistancia,
  razaoNoQuadrado,
  semGrupos,
  simplesEstavel,
  tempos,
} from './dados';
import { figuraAlturas, figuraExemplo, figuraPonte, figuraProjeto } from './figuras';

/**
 * Column labels of the cophenetic table, spread after 'Dados' to give five columns. The three rows
 * spread their `cofenetica` arrays by position, so those arrays must hold four values in this same
 * order: simple, complete, average, Ward. Nothing ties a value to its label, and reordering this
 * list alone would put correct numbers under the wrong linkage. The prose below that table relies
 * on the same order when it says that the average linkage has the highest correlation in the
 * project and Ward the lowest. The table of six data shapes does not use this list, because it has
 * a K-Means column and another order.
 */
const LIGACOES = ['Simples', 'Completa', 'Média', 'Ward'];

/**
 * Takes the threshold first and returns a one-argument formatter, so the result can be handed
 * straight to `map`, whose extra index argument is ignored. The comparison uses the raw value and
 * formatting comes afterwards: with a `piso` of 0.9, 0.896 stays plain however it is displayed.
 * The test has to be `>=`, because the cophenetic table passes the maximum of a row as `piso` to
 * highlight that row's best value. With `>`, the maximum would not exceed itself and nothing in
 * the row would be bold; with `>=`, tied maxima are all bold. The result contains markup, so it
 * belongs in HTML, not in plain text.
 */
const negritoDesde = (piso: number) => (valor: number) =>
  valor >= piso ? `<strong>${n2(valor)}</strong>` : n2(valor);
/**
 * The 0.9 repeats the rule that the page states in words, "Em negrito, de 0,90 para cima", so the
 * two have to change together. The tables of data shapes, outliers and distances share this
 * formatter, which keeps bold meaning the same thing in all three. ARI values quoted inside
 * sentences use `n2` directly and are not highlighted. In the `formas.map` callback, `ari:
 * [simples, ...]` is a destructuring key and creates no variable called `ari`, so the call
 * `ari(valor!)` inside it still reaches this function. Turning that key into a plain binding would
 * shadow the formatter and break the call.
 */
const ari = negritoDesde(0.9);
/**
 * Writes cluster sizes in the order received, without sorting, so [298, 1, 1] becomes "298 / 1 /
 * 1". Any ordering the reader should see has to be present in the data already. A single size
 * comes out with no separator, and an empty list gives an empty cell. The sizes are shown because
 * a high score can hide a useless division: the stability section asks the reader to look at this
 * column before praising the first row. The `readonly` parameter accepts both ordinary arrays and
 * tuples declared with `as const`.
 */
const emGrupos = (tamanhos: readonly number[]) => tamanhos.join(' / ');

/**
 * `String` prints the number with the digits it needs and does no rounding, so the precision on
 * the page is the one stored in `tempos`: 0.05 becomes "0,05 s" and 12 becomes "12 s". A raw
 * measurement such as 0.123456 would appear in full under a heading that says "cerca de", so times
 * should be rounded before they are stored. Replacing the first point is enough, since a number's
 * text has at most one. No thousands separator is added, so 1200 gives "1200 s". Values below
 * 0.000001 would turn into exponent notation.
 */
const segundos = (tempo: number) => `${String(tempo).replace('.', ',')} s`;

/** O que ocupam as distâncias entre todos os pares, a 8 bytes cada uma. */
function memoria(pontos: number): string {
  // There are n(n − 1)/2 pairs at 8 bytes each, which simplifies to 4n(n − 1) bytes. Dividing by
  // 1e6 gives decimal megabytes, not units of 1,048,576 bytes. For 16,000 points this is 4 ×
  // 16,000 × 15,999 / 1e6 = 1,023.936 MB. The prose after the table doubles that figure for
  // scipy's working copy and arrives at its 2 GB, and the same formula gives its 4 TB for a
  // million points. Changing the bytes per distance here would therefore require changing those
  // sentences too. Zero points or one point gives 0, because there are no pairs.
  const mb = (4 * pontos * (pontos - 1)) / 1e6;
  // The unit is chosen from the unrounded value, and bold goes with the gigabyte unit rather than
  // with a separate threshold. 15,811 points need about 999.89 MB and stay in the first branch;
  // 15,812 need about 1,000.01 MB and move to the second, which divides by 1000 again. Both steps
  // are decimal, in line with the 1e6 above. Gigabytes are the largest unit, so a million points
  // would be shown as roughly 4,000 GB, whereas the prose calls the same amount 4 TB.
  return mb < 1000 ? `${formatar(mb, 0)} MB` : `<strong>${formatar(mb / 1000, 0)} GB</strong>`;
}

/**
 * Assembles the page on each call. Two pairings depend on order alone. Each `formas` row stores
 * its scores as simple, complete, average, Ward, K-Means, and the callback rearranges them to
 * match the header, which puts Ward beside K-Means for comparison; a change to either order needs
 * the other. `razao[0]` and `razao[1]` are read as the low and high ends of a range.
 * `Math.sqrt(50)` continues the worked merge: Δ = 25, so √(2 × 25) is about 7.07, and it must
 * follow if those points change. Inside the Python sample, a dollar sign followed by a brace would
 * be interpolated by TypeScript.
 */
export const teoria = (): string => html`
  <h2>O que é</h2>
  <p>
    Um supermercado guarda o iogurte com os laticínios, e os laticínios com os refrigerados. Quantos grupos de produtos ele
    tem? Depende de quão perto se olha. Há grupos dentro de grupos.
  </p>
  <p>
    O <strong>clustering hierárquico</strong> acha essa estrutura nos dados. Em vez de uma divisão só, ele entrega uma
    sequência de divisões, da mais fina à mais grossa, desenhada como uma árvore: o <strong>dendrograma</strong>. O número de
    grupos, k, fica para depois. Basta cortar a árvore na altura que quiser. Há dois jeitos de construí-la:
  </p>
  <ul>
    <li>
      <strong>Aglomerativo</strong>, de baixo para cima. Cada ponto começa sozinho, e os dois grupos mais próximos se juntam,
      de novo e de novo, até sobrar um. É o mais usado, e o assunto desta lição.
    </li>
    <li><strong>Divisivo</strong>, de cima para baixo. Todos começam num grupo só, que vai sendo partido.</li>
  </ul>

  <h2>Intuição</h2>
  <p>
    Qual é a distância entre o Brasil e a Argentina? Zero, se você mede na fronteira. Milhares de quilômetros, se mede de
    Roraima à Terra do Fogo. Entre dois pontos, a distância é uma só. Entre dois <em>grupos</em> de pontos, é preciso escolher
    uma regra. Essa regra é a <strong>ligação</strong> (<em>linkage</em>), e cada uma constrói uma árvore diferente.
  </p>
  <table>
    <thead>
      <tr>
        <th>Ligação</th>
        <th>Distância entre A e B</th>
        <th>Comportamento</th>
      </tr>
    </thead>
    <tbody>
      <tr>
        <td>Simples (<em>single</em>)</td>
        <td>A menor distância entre um ponto de A e um de B</td>
        <td>Acha formas alongadas. Sofre de <strong>encadeamento</strong>: uma ponte de pontos une grupos distantes.</td>
      </tr>
      <tr>
        <td>Completa (<em>complete</em>)</td>
        <td>A maior dessas distâncias</td>
        <td>Dá grupos compactos, de diâmetro pequeno. É sensível a outliers.</td>
      </tr>
      <tr>
        <td>Média (<em>average</em>)</td>
        <td>A média de todas elas</td>
        <td>Fica no meio-termo.</td>
      </tr>
      <tr>
        <td>Ward</td>
        <td>Quanto a variação dentro dos grupos aumenta se A e B se juntarem</td>
        <td>Dá grupos compactos e de tamanho parecido, como o K-Means. Exige a distância euclidiana.</td>
      </tr>
    </tbody>
  </table>
  <p>
    No dendrograma, os pontos são as folhas, lá embaixo. Cada U invertido é uma junção, desenhada na altura da distância entre
    os dois grupos. Passe uma linha horizontal pela árvore: cada ramo que fica pendurado abaixo dela é um grupo. Um bom corte
    passa logo abaixo de um grande salto de altura, onde a junção seguinte uniria grupos muito diferentes.
  </p>
  <p>
    Só a altura mede distância. Duas folhas vizinhas no desenho podem ser muito diferentes, porque os ramos giram como um
    móbile. No laboratório desta lição, troque a ligação e mova o corte.
  </p>

  <h2>O que acontece a cada junção</h2>
  <p>
    O algoritmo começa com a tabela das distâncias entre todos os pares de pontos. Quando A e B se juntam, falta saber a
    distância do grupo novo, A ∪ B, a cada um dos outros. Não é preciso voltar aos pontos. Se A estava a 3 de um grupo C, e B
    estava a 5, a nova distância é 3 na ligação simples e 5 na completa:
  </p>
  <div class="formula">
    simples: d(A ∪ B, C)<br>= min(d(A, C), d(B, C))<br>completa: d(A ∪ B, C)<br>= max(d(A, C), d(B, C))
  </div>
  <p>
    Na ligação média, é a média das duas, ponderada pelos tamanhos de A e de B. Com 3 pontos em A e 1 em B, dá
    (3 × 3 + 1 × 5)/4 = 3,5. Todas essas contas são casos de uma fórmula só, a atualização de Lance e Williams.
  </p>
  <p>
    Ward olha para a <strong>inércia</strong>, a soma dos quadrados das distâncias de cada ponto à média do seu grupo. Com cada
    ponto sozinho, ela é zero. Juntar dois grupos de tamanhos n<sub>A</sub> e n<sub>B</sub> e médias μ<sub>A</sub> e
    μ<sub>B</sub> a aumenta em:
  </p>
  <div class="formula">
    Δ = (n<sub>A</sub> × n<sub>B</sub> / (n<sub>A</sub> + n<sub>B</sub>)) × |μ<sub>A</sub> − μ<sub>B</sub>|²
  </div>
  <p>
    A cada passo, Ward faz a junção de menor Δ. É um K-Means guloso e sem volta: persegue a mesma inércia, mas escolhe o melhor
    para agora e nunca tira um ponto de onde o pôs. O primeiro fator vale 0,5 para dois pontos sozinhos e 50 para dois grupos
    de 100. Por isso os grupos grandes se juntam por último.
  </p>
  <p>
    Junte {1, 2} e {6, 7}. As médias são 1,5 e 6,5, e Δ = (2 × 2 / 4) × 5² = 25. Confira: a inércia era 0,5 + 0,5 = 1 e passou
    a 9 + 4 + 4 + 9 = 26. O scipy desenha essa junção na altura √(2Δ) = ${n2(Math.sqrt(50))}, que tem a unidade de uma
    distância. Uma altura de Ward não é, portanto, a própria inércia.
  </p>
  <p>
    <strong>As alturas nem sempre sobem.</strong> Nas quatro ligações da tabela, nenhuma junção é mais baixa que a anterior:
    elas são <em>monótonas</em>. A ligação do centroide, que usa só a distância entre as médias, não é. Tome os pontos (0; 0),
    (2; 0) e (1; 1,8). Os dois primeiros se juntam na altura 2. A média deles, (1; 0), fica a 1,8 do terceiro, e a árvore
    desce. É uma <strong>inversão</strong>, e não é rara: apareceu em ${inversoes} de 50 conjuntos de 40 pontos que sorteamos.
    Numa árvore assim, cortar por altura perde o sentido.
  </p>
  <p>
    <strong>A ligação simples é uma rede de estradas.</strong> Ligue todos os pontos gastando o mínimo de asfalto. O resultado
    é a <em>árvore geradora mínima</em>. Tire as k − 1 estradas mais longas, e os pedaços que sobram são exatamente os k grupos
    da ligação simples, como mostraram Gower e Ross em 1969. Daí vem o encadeamento. Para dois pontos ficarem juntos, basta um
    caminho de passos curtos entre eles, por mais comprido que seja.
  </p>

  <h2>Nenhuma ligação vence sempre</h2>
  <p>
    Simulamos seis formas de dados, 20 vezes cada uma, e cortamos as árvores no número certo de grupos. A tabela traz o
    <strong>ARI</strong> médio. O ARI, índice de Rand ajustado, mede quanto os grupos achados concordam com os verdadeiros: 1 é
    acordo total, e 0 é o que daria o acaso. Em negrito, de 0,90 para cima.
  </p>
  ${tabela(
    ['Forma', 'Simples', 'Ward', 'K-Means', 'Completa', 'Média'],
    formas.map(({ forma, ari: [simples, completa, media, ward, kMeans] }) => [
      forma,
      ...[simples, ward, kMeans, completa, media].map((valor) => ari(valor!)),
    ]),
  )}
  <p>
    A ligação simples vence quando cada grupo é uma forma contínua, cercada de vazio, como as luas e os anéis. Basta uma ponte
    para ela perder tudo, e ela vai mal até nas três bolas, cujas bordas se tocam. Ward acompanha o K-Means nos acertos e nos
    erros: os dois preferem partir o grupo enorme a separar os dois pequenos.
    Sem padronizar, as faixas derrotam todos. Com as colunas padronizadas, o K-Means chega a 1,00. Também há a mistura de
    gaussianas, apresentada na lição de
    <a href="#/ml/k-means/teoria">K-Means</a>, que com 50 inícios sorteados chegou a ${n2(misturaNasFaixas)}.
  </p>
  ${figuraPonte()}
  <p>
    <strong>Outliers ganham grupos só deles.</strong> Acrescentamos 3 pontos muito distantes às três bolas de 100 pontos e
    pedimos k = 3. Os tamanhos são os do primeiro sorteio, e o ARI, a média dos 20:
  </p>
  ${tabela(
    ['Ligação', 'Tamanho dos grupos', 'ARI'],
    [
      ['Simples, completa e média', emGrupos(comOutliers.outras.tamanhos), ari(comOutliers.outras.ari)],
      ['Ward', emGrupos(comOutliers.ward.tamanhos), ari(comOutliers.ward.ari)],
    ],
  )}
  <p>
    Nas três primeiras ligações, um ponto longe de tudo é o último a se juntar. Dois outliers ficam com um grupo cada, e as três
    bolas se espremem no que sobra. Ward absorve os outliers, porque juntar dois grupos de 100 custaria mais. Essa proteção tem
    limite: um ponto distante o bastante ganha um grupo também em Ward.
  </p>
  <p>
    Se o corte deixar grupos de um ponto só, vá ver quem são. Podem ser erros de medida. Podem ser os casos raros que você mais
    queria achar.
  </p>

  <h2>Onde cortar a árvore</h2>
  <p>
    Enquanto o algoritmo junta pedaços de um mesmo grupo, as alturas sobem devagar. Quando só restam os grupos verdadeiros, ele
    é obrigado a unir dois deles, e a altura dá um salto. Corte logo abaixo. Se os dados não têm grupos, a árvore sai assim
    mesmo, mas sem esse salto.
  </p>
  ${figuraAlturas()}
  <p>
    Olhe as maiores alturas antes de escolher k, e lembre que algum salto sempre será o maior. Em 20 sorteios das bases da
    figura, que têm 4 colunas, a maior razão entre alturas vizinhas ficou entre ${n1(comGrupos.razao[0])} e
    ${n1(comGrupos.razao[1])} com grupos, e perto de ${n1(semGrupos.razao[1])} sem eles. Com menos colunas, o acaso salta
    mais: em pontos espalhados por igual num quadrado, ela chegou a ${n2(razaoNoQuadrado)}.
  </p>
  <p>
    O critério também não é exato. O projeto guiado agrupa 150 unidades industriais pela curva de consumo de energia. Nele, a
    maior <em>diferença</em> entre alturas aponta ${medidas.corte.absoluto} grupos, e a maior <em>razão</em>,
    ${medidas.corte.razao}. Os dados foram simulados com 5 tipos de unidade, mas não conclua que a razão é o critério certo: em
    20 bases do mesmo gerador, ela acertou só ${outrasBases.razaoAponta5} vezes. O salto sugere candidatos, e a árvore deixa
    examinar todos.
  </p>
  ${figuraProjeto()}
  <p>
    Os cortes se <strong>encaixam</strong>: cada um dos 5 grupos cabe inteiro num dos 4. O K-Means não garante isso, porque
    k = 4 e k = 5 são duas execuções independentes. No projeto, um dos 5 grupos dele fica repartido entre três dos 4. O encaixe
    é a maior vantagem prática do hierárquico. A diretoria vê 4 famílias, a engenharia trabalha com 5 ou mais, e os relatórios nunca
    se contradizem.
  </p>

  <h2>A correlação cofenética</h2>
  <p>
    Uma árvore resume milhares de distâncias em poucas alturas, e alguma coisa se perde. Na ligação simples, {1, 2} e {6, 7} se
    juntam na altura 4. A árvore diz então que 2 está a 4 de 6, o que é verdade, e que 1 está a 4 de 7, o que não é.
  </p>
  <p>
    A altura em que dois pontos passam a ficar no mesmo grupo é a <strong>distância cofenética</strong> entre eles. A
    correlação entre essas distâncias e as originais, tomando todos os pares, é a <strong>correlação cofenética</strong>,
    proposta por Sokal e Rohlf em 1962. Quanto mais perto de 1, mais fiel aos dados é a árvore. Eis os valores nas bases da
    seção anterior, os das duas primeiras em média de 20 sorteios:
  </p>
  ${tabela(
    ['Dados', ...LIGACOES],
    [
      ['4 grupos', ...comGrupos.cofenetica.map(n2)],
      ['Sem grupos', ...semGrupos.cofenetica.map(n2)],
      ['Projeto guiado', ...medidas.cofenetica.map(negritoDesde(Math.max(...medidas.cofenetica)))],
    ],
  )}
  <p>
    Na segunda linha, sem grupos, a medida cai em todas as ligações. Mas um valor alto não prova que há grupos: uma cauda longa
    ou um outlier bastam para produzi-lo. A medida também não escolhe a ligação sozinha. No projeto, a ligação média tem a maior
    correlação e põe ${medidas.maiorDaMedia} das 150 unidades num grupo só, com ARI de ${n2(medidas.ari.media)} contra os tipos
    verdadeiros. Ward tem a menor correlação, as famílias mais equilibradas e ARI de ${n2(medidas.ari.ward)}. As alturas de Ward
    crescem com o tamanho dos grupos, e nem tentam copiar as distâncias entre os pontos.
  </p>

  <h2>A distância escolhe o que é parecido</h2>
  <p>
    Duas fábricas trabalham de manhã, e uma consome dez vezes mais que a outra. Uma terceira, pequena, trabalha à noite. Quais
    são as parecidas? Para a distância euclidiana, as duas pequenas, porque os seus números são próximos em todas as horas. Para
    quem negocia o horário da energia, as duas da manhã.
  </p>
  <p>
    A <strong>distância de correlação</strong> é 1 − r, em que r é a correlação entre as duas curvas. Ela compara só a forma:
    vale 0 para curvas que sobem e descem juntas e 2 para curvas opostas.
    A <strong>do cosseno</strong> também ignora o tamanho, pois mede o ângulo entre as duas linhas, vistas
    como vetores. Simulamos 60 perfis de 24 horas, com duas formas opostas e tamanhos variados, e usamos a ligação média:
  </p>
  ${tabela(
    ['Distância', 'ARI médio em 20 sorteios'],
    [
      ['Euclidiana', ari(porDistancia.euclidiana)],
      ['Correlação', ari(porDistancia.correlacao)],
      ['Cosseno', ari(porDistancia.cosseno)],
    ],
  )}
  <p>
    Padronizar as colunas não resolve: a fábrica grande continua acima da média em todas as horas. O que resolve é padronizar
    cada <strong>linha</strong>. Se duas linhas a e b, de p colunas, têm média 0 e desvio padrão 1, e r é a correlação entre
    elas, então:
  </p>
  <div class="formula">|a − b|² = 2p × (1 − r)</div>
  <p>
    Para ver por quê, abra o quadrado. As somas de a² e de b² valem p cada uma, e a soma dos produtos a × b vale p × r. Nas
    linhas padronizadas, portanto, a distância euclidiana ordena os pares do mesmo jeito que a de correlação. Assim Ward, que só
    aceita a euclidiana, passa a medir forma. No projeto, sem esse passo, a ligação média põe ${medidas.maiorCru} das 150
    unidades num grupo só.
  </p>
  <p>
    Cuidado com as curvas planas. Nelas, quase toda a variação é ruído, e dividir pelo desvio padrão o amplia. No projeto, as
    unidades de operação contínua viram por isso a família mais dispersa. Quando os valores são positivos, vale testar também
    dividir cada linha pela sua média, o que tira o tamanho e deixa plano o que é plano. Nos mesmos dados, Ward chega assim a um
    ARI de ${n2(outrasBases.ariDividindoPelaMedia)}.
  </p>

  <h2>Custo, estabilidade e produção</h2>
  <p>
    <strong>Memória e tempo.</strong> Com n pontos há n(n − 1)/2 pares, e cada distância ocupa 8 bytes. Medimos os tempos num
    computador comum, com 10 colunas. No seu, os valores serão outros, mas o ritmo será o mesmo:
  </p>
  ${tabela(
    ['Pontos', 'Memória das distâncias', 'Ward, cerca de', 'K-Means, cerca de'],
    tempos.map(({ pontos, ward, kMeans }) => [
      formatar(pontos, 0),
      memoria(pontos),
      segundos(ward),
      segundos(kMeans),
    ]),
  )}
  <p>
    Dobrar os dados quadruplica a memória, e o tempo vai junto. O scipy ainda trabalha numa cópia das distâncias. Com 16.000
    pontos são 2 GB, toda a memória que o Python desta página pode usar, e o resultado aqui é um <code>MemoryError</code>. Num
    servidor o limite é mais alto, mas a conta é a mesma: 1 milhão de pontos pediriam 4 TB. Em bases grandes, rode o K-Means com
    algumas centenas de centros e construa a árvore dos centros. O <code>BIRCH</code> segue a mesma ideia: primeiro resume,
    depois agrupa.
  </p>
  <p>
    <strong>Estabilidade.</strong> Uma junção nunca é desfeita, então um erro do começo fica até o fim. Mude alguns pontos, e a
    árvore pode ser outra. Sorteamos 200 pontos em quatro grupos que se sobrepõem. Depois tiramos 10% deles, 40 vezes, e
    comparamos cada novo corte em 4 com o original:
  </p>
  ${tabela(
    ['Ligação', 'ARI médio', 'Pior caso', 'Tamanho dos grupos'],
    estabilidades.map(({ ligacao, media, pior, tamanhos }) => [
      ligacao,
      n2(media),
      n2(pior),
      emGrupos(tamanhos),
    ]),
  )}
  <p>
    Leia a última coluna antes de elogiar a primeira linha. A ligação simples é a mais estável porque quase não divide nada:
    gasta três dos quatro grupos com pontos soltos. Em 20 bases como essa, ela foi a mais estável em ${simplesEstavel.vezes},
    sempre com pelo menos ${simplesEstavel.maiorGrupo} pontos num grupo só. Já a ordem das outras muda com o sorteio: nas 20
    bases, Ward fica com ${n2(estabilidadeEm20Bases.ward)} e passa a ligação média, que fica com
    ${n2(estabilidadeEm20Bases.media)}. O que se quer é estabilidade com grupos de verdade.
    No projeto, em que eles são bem separados, Ward chega a ${n2(medidas.estabilidade)}.
  </p>
  <p>
    <strong>Pontos novos.</strong> Não existe <code>predict</code>. A árvore descreve os pontos que a construíram, e só eles. A
    saída mais simples é guardar a média de cada grupo e mandar o ponto novo para o centro mais próximo. Ela serve para grupos
    compactos, como os de Ward, e não para luas ou anéis. No projeto, acerta ${porcento(medidas.acertoNovas, 1)} de 300 unidades
    novas.
  </p>

  <h2>Quando usar</h2>
  <p>Responda na ordem:</p>
  ${tabela(
    ['Pergunta', 'Se sim'],
    [
      [
        'Há mais de algumas dezenas de milhares de linhas?',
        'K-Means, ou o hierárquico sobre os centros dele.',
      ],
      ['A hierarquia importa por si, como numa taxonomia ou em níveis de gestão?', 'Hierárquico.'],
      ['O que importa é a forma, e não o tamanho?', 'Normalize cada linha, ou use correlação ou cosseno.'],
      ['Os grupos são contínuos e bem separados, como anéis?', 'Ligação simples ou DBSCAN.'],
      ['Os grupos são compactos e equilibrados, e a distância é a euclidiana?', 'Ward.'],
      ['A distância não é a euclidiana?', 'Ligação média ou completa. Ward não se aplica.'],
    ],
  )}
  <ul>
    <li>Se as colunas têm unidades diferentes, como reais e anos, padronize-as. Senão, a de números maiores decide tudo.</li>
    <li>Compare pelo menos duas ligações e olhe sempre os tamanhos dos grupos.</li>
    <li>Use a árvore para explorar, mesmo que o modelo final seja outro. Numa amostra, ela sugere o k e mostra os outliers.</li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Não pede k de antemão: o corte vem depois.</li>
        <li>O dendrograma mostra todos os níveis de uma vez.</li>
        <li>É determinístico, sem início sorteado.</li>
        <li>Há ligações para formas diferentes de grupo.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Não aguenta bases grandes.</li>
        <li>As junções são definitivas: um erro do começo nunca é desfeito.</li>
        <li>O resultado muda com a ligação e com a escala.</li>
        <li>Não tem <code>predict</code> para pontos novos.</li>
        <li>Sempre devolve uma árvore, mesmo quando não há grupos.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>Cinco pontos numa reta: 1, 2, 6, 7 e 15. As regras cabem em três linhas:</p>
  <div class="formula">
    simples: d(A, B) = menor |a − b|<br>completa: d(A, B) = maior |a − b|<br>junte os grupos de menor d(A, B)
  </div>
  <p>Nelas, a é um ponto de A, e b, um ponto de B. Com a ligação simples:</p>
  <ol>
    <li>
      <strong>Os pares.</strong> A menor distância é 1, entre 1 e 2 e também entre 6 e 7. Forma-se {1, 2} na altura 1 e, em
      seguida, {6, 7}, na mesma altura.
    </li>
    <li>
      <strong>Os pares se juntam.</strong> De {1, 2} a {6, 7}, a distância é 4, a que vai de 2 a 6. O ponto mais próximo do 15 é
      o 7, à distância 8. Como 4 é menor, forma-se {1, 2, 6, 7} na altura 4.
    </li>
    <li><strong>O último.</strong> O 15 entra na altura 8.</li>
    <li>
      <strong>O corte.</strong> As alturas são 1, 1, 4 e 8, e a maior diferença é a de 4 para 8. Um corte entre as duas dá 2
      grupos, {1, 2, 6, 7} e {15}. Um corte entre 1 e 4 dá 3: {1, 2}, {6, 7} e {15}.
    </li>
  </ol>
  ${figuraExemplo()}
  <p>Com a ligação completa, a distância entre {1, 2} e {6, 7} seria 7 − 1 = 6.</p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    O scikit-learn dá os rótulos em uma linha. Para ler as alturas e cortar várias vezes a mesma árvore, o scipy é mais cômodo.
    Abaixo, <code>X</code> é um array com uma linha por ponto, e <code>x_novo</code>, um ponto novo.
  </p>
  ${codigo(py`
    import numpy as np
    from scipy.cluster.hierarchy import cophenet, fcluster, linkage
    from scipy.spatial.distance import pdist
    from sklearn.cluster import AgglomerativeClustering
    from sklearn.preprocessing import StandardScaler

    escala = StandardScaler()
    Xp = escala.fit_transform(X)

    # As outras ligações: 'single', 'complete' e 'average'
    rotulos = AgglomerativeClustering(n_clusters=4, linkage='ward').fit_predict(Xp)

    # Uma linha por junção: grupo a, grupo b, altura, tamanho
    Z = linkage(Xp, method='ward')
    print(Z[-3:, 2])  # as três últimas alturas
    por_altura = fcluster(Z, t=8.0, criterion='distance')
    por_numero = fcluster(Z, t=4, criterion='maxclust')  # rótulos de 1 a 4
    # No seu computador, com o matplotlib, dendrogram(Z) desenha a árvore

    # A fidelidade da árvore
    cofenetica, _ = cophenet(Z, pdist(Xp))

    # Forma em vez de tamanho: as colunas de X têm a mesma unidade
    Z_forma = linkage(pdist(X, 'correlation'), method='average')
    por_forma = AgglomerativeClustering(
        n_clusters=4, metric='correlation', linkage='average').fit_predict(X)

    # Ou padronize cada linha e use Ward
    N = (X - X.mean(axis=1, keepdims=True)) / X.std(axis=1, keepdims=True)
    Z_linhas = linkage(N, method='ward')

    # Um ponto novo passa pela mesma escala e vai para o centro mais próximo
    centros = np.array([Xp[rotulos == g].mean(axis=0) for g in range(4)])
    novo = escala.transform([x_novo])
    grupo = ((centros - novo) ** 2).sum(axis=1).argmin()
  `)}
  <p>
    O <code>linkage</code> aceita os pontos ou o vetor de distâncias que <code>pdist</code> devolve. Não passe a matriz quadrada
    de distâncias: ele trataria cada linha dela como um ponto.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>A base teórica:</strong> a seção 14.3.12 de <em>The Elements of Statistical Learning</em> e o capítulo 12 de
      <em>An Introduction to Statistical Learning</em>.
    </li>
    <li>
      <strong>Algoritmos eficientes:</strong> procurar o melhor par do zero a cada junção custa n³. O artigo de Müllner, na lista
      abaixo, mostra como chegar a n².
    </li>
    <li>
      <strong>Métodos divisivos:</strong> o DIANA e o K-Means por bissecção, <code>BisectingKMeans</code>, que parte um grupo em
      dois de cada vez.
    </li>
    <li>
      <strong>Hierarquia por densidade:</strong> o HDBSCAN é uma ligação simples que resiste a pontes ralas e a ruído. Ele está na
      lição de <a href="#/ml/dbscan/teoria">DBSCAN</a>.
    </li>
    <li>
      <strong>Restrições espaciais:</strong> o parâmetro <code>connectivity</code> só deixa juntar vizinhos. Serve para formar
      regiões contíguas em mapas e imagens.
    </li>
    <li>
      <strong>Confiança nos ramos:</strong> refaça a árvore em amostras bootstrap e conte em quantas cada ramo reaparece, como
      fazem os biólogos com as árvores filogenéticas.
    </li>
  </ul>
`;
