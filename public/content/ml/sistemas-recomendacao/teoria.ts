/*
 * Builds the theory page as one HTML string, mixing hand-written prose with numbers filled in
 * while the template is evaluated. Those numbers have three sources: similarity and prediction
 * calls on the small ratings matrix, the guided project's measurements, and the summary of
 * repeated bookshop simulations. The figures and the data part of the Python listing are spliced
 * into the same template. Many sentences also state literal results or say which model wins, and
 * these do not move when the inputs do. After changing the matrix or the measurements, reread the
 * surrounding text as well as the filled-in values.
 */
import { comSinal, formatar, n2, n3, porcento } from '../../../src/formato';
import { MATRIZ, prever, similaridade } from '../../../src/labs/math/recomendacao';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/sistemas-recomendacao';
import { MATRIZ_EM_PYTHON, outrasLivrarias as outras } from './dados';
import {
  figuraFatoracao,
  figuraMatriz,
  figuraMetricas,
  figuraPlacar,
  figuraSorteio,
  figuraVizinhos,
} from './figuras';

/**
 * Zero-based rows of MATRIZ. Row 3 is skipped because no filled-in value needs it, which is why
 * the list jumps from 2 to 4. The indices have to follow the matrix's row order: they are plain
 * numbers, so after a reordering the calls would still return valid similarities, but for the
 * wrong person, and the page would print them under these names. The Python listing repeats the
 * same convention with a literal, calling prever(R, 0, 5) for Ana and "Emma".
 */
const [ANA, BIA, CAIO, EDU] = [0, 1, 2, 4];
/**
 * Zero-based column of "Emma" in MATRIZ, used by the three prever calls after the worked example.
 * The Python listing writes the same column as a literal 5, and reads "Alien" from column 3 as
 * P[0, 3]. If the columns change order, this constant, those literals and the matrix text given to
 * the listing have to change together, or the page and its program will talk about different
 * films.
 */
const EMMA = 5;

/**
 * Takes no arguments and works synchronously, so a call returns the finished string or throws if a
 * calculation or figure does. Nothing is kept between calls. In the recall table, the model list
 * is marked as const so that the second item of each pair stays a literal key such as 'mes';
 * widened to string, it could no longer index the typed results. The map step builds four rows,
 * and concat adds the item-kNN with limited neighbours separately, because its two numbers live
 * under outras.vizinhos and not under the model keys.
 */
export function teoria(): string {
  // Two different things are called noTempo. The one taken here holds the results per model under
  // the time split, while ineditos.noTempo is the share of test purchases that went to books
  // without a buyer in training. The shares are fractions from 0 to 1, not percentages: porcento
  // formats them, and the page computes the rest of the catalogue as 1 − mes.cobertura. With 20
  // books shown out of 400, coverage is 0.05 and the remainder 0.95, printed as 95%.
  const { noTempo, ineditos, recentesNasListas, comEstimativa, peso } = medidas;
  // Short names for the prose; the recall table goes back to noTempo and picks the model by key.
  // Here a model is an object with recall and, where the page uses it, cobertura, whereas
  // outras.noTempo holds a bare recall per model, so the table reads .recall on one side and not
  // on the other. The text around these values takes their order for granted: the monthly
  // bestsellers beat knn and ease, conteudo beats both of them, and hibrido beats conteudo. New
  // measurements that break this order would leave the sentences contradicting their own numbers.
  const { ano, mes, knn, ease, conteudo, hibrido } = noTempo;
  // Fixes Ana as one side and asks for the raw-rating mode, taking just valor from the result. The
  // page uses it for Caio, to show that opposite tastes still get a clearly positive cosine. With
  // the ratings quoted in the text, (5, 3, 1) and (1, 2, 5), the page's formula gives 16 ÷ (√35 ×
  // √30) = 16 ÷ 32.4 ≈ 0.49. Positive ratings cannot produce a negative product, so this measure
  // has no way to signal disagreement.
  const cosseno = (outro: number) => similaridade(MATRIZ, ANA, outro, 'cosseno').valor;
  // Leaves out the mode, so the value depends on the default of similaridade, which the page
  // presents as centred Pearson. Changing that default would alter these numbers without touching
  // this file. In the worked example, centring uses the mean of all of a person's ratings, not
  // just the shared ones: Bia's mean is 16 ÷ 5 = 3.2 although she and Ana share three films, and
  // the result is 5.45 ÷ (2.9475 × 2.3065) ≈ 0.802. The sign matters, because just positive
  // similarities enter a prediction, so comSinal prints it.
  const pearson = (outro: number) => similaridade(MATRIZ, ANA, outro).valor;

  // The worked example's steps are literals for k = 2, and the prever calls after it change one
  // option at a time, so each result shows the effect of that option. By the page's formula, k = 1
  // keeps just Duda, whose deviation is −1.75, giving 3.25 − 1.75 = 1.50. The Python listing sits
  // inside a JavaScript template: its f-string braces survive because they have no dollar sign
  // before them. The listing uses R and nan without defining them, so MATRIZ_EM_PYTHON has to
  // supply both, and it must stay after the numpy import and before the first function call.
  return html`
    <h2>O que é</h2>
    <p>
      Uma loja tem 20 mil produtos, e na tela do celular cabem dez. Quais mostrar a esta pessoa, agora? Um
      <strong>sistema de recomendação</strong> responde com uma previsão: que nota ela daria a cada item que ainda não viu, ou
      qual é a chance de clicar nele. Depois ordena o catálogo e mostra o topo.
    </p>
    <p>
      O dado de partida é a <strong>matriz usuário × item</strong>: uma linha por pessoa, uma coluna por item e, em cada
      célula, o que aconteceu entre os dois. Ela é enorme e quase toda vazia, ou <strong>esparsa</strong>. Uma célula vazia não
      é nota 0. É informação que falta: a pessoa pode adorar aquele filme e nunca ter ouvido falar dele.
    </p>
    ${figuraMatriz()}

    <h2>Intuição</h2>
    <h3>Baseado em conteúdo × filtragem colaborativa</h3>
    <p>
      Ana gostou de "Duna", que é ficção científica. Mostre a ela outra ficção científica. Essa é a recomendação
      <strong>baseada em conteúdo</strong>: descreve cada item por features (gênero, autor, sinopse) e procura os parecidos com
      os que a pessoa aprovou. Ela não precisa de outros usuários. Em troca, oferece mais do mesmo, e só é tão boa quanto a
      descrição dos itens.
    </p>
    <p>
      Duda dá notas parecidas com as de Ana, e não gostou de "Emma". Então não mostre "Emma" a Ana. Essa é a
      <strong>filtragem colaborativa</strong>: usa só o comportamento e nem sabe de que tratam os filmes. Ela descobre gostos
      que nenhuma feature descreve, mas precisa do histórico de muita gente.
    </p>

    <h3>Vizinhança: user-based e item-based</h3>
    <p>O jeito mais direto de colaborar é perguntar aos vizinhos. Para prever a nota do usuário u no item i, há dois caminhos:</p>
    <ul>
      <li><strong>User-based:</strong> ache os usuários mais parecidos com u e veja que nota eles deram a i.</li>
      <li><strong>Item-based:</strong> ache os itens mais parecidos com i e veja que nota u deu a eles.</li>
    </ul>
    ${figuraVizinhos()}
    <p>
      Em produção, o item-based é o mais usado dos dois. A linha de um cliente muda a cada visita, mas a semelhança entre dois
      filmes muda devagar. Dá para calculá-la de madrugada e deixá-la pronta.
    </p>

    <h3>Similaridade: cosseno e Pearson centrada</h3>
    <p>
      Para comparar duas linhas, fique com os itens que as duas pessoas avaliaram e meça o <strong>cosseno</strong> do ângulo
      entre os dois vetores de notas. Com duas colunas, a conta é a mesma.
    </p>
    <div class="formula">cos(a, b) = Σ aᵢbᵢ ÷ (√Σ aᵢ² × √Σ bᵢ²)</div>
    <p>
      Notas são todas positivas, e por isso o cosseno das notas cruas sai alto demais. Ana deu 5, 3 e 1 a "Duna", "Matrix" e
      "Titanic". Caio deu 1, 2 e 5. Os gostos são opostos, e o cosseno é ${n2(cosseno(CAIO))}.
    </p>
    <p>
      A <strong>similaridade de Pearson centrada</strong> subtrai antes, de cada nota, a média de quem a deu. Um 3 de quem costuma
      dar 5 vira um número negativo, e um 3 de quem costuma dar 2, um positivo. O resultado vai de −1 a 1. Ana e Caio ficam com
      ${comSinal(pearson(CAIO))}; Ana e Bia, com ${comSinal(pearson(BIA))}. Só quem tem similaridade positiva entra na
      previsão.
    </p>

    <h3>A previsão: média ponderada pelos vizinhos</h3>
    <p>
      Entre os que avaliaram i, fique com os k vizinhos v mais parecidos com u. Parta da média de u e some o quanto eles
      gostaram de i acima ou abaixo do costume de cada um:
    </p>
    <div class="formula">r̂(u, i) = r̄(u) +<br>Σᵥ s(u, v) × (r(v, i) − r̄(v))<br>÷ Σᵥ |s(u, v)|</div>
    <p>
      Aqui r é uma nota, r̄ é a média de um usuário e s é a similaridade: quem se parece mais pesa mais. Sem nenhum vizinho, a
      previsão é a própria média de u. A conta inteira para Ana e "Emma" está no exemplo resolvido, mais abaixo.
    </p>

    <h3>Fatoração de matrizes</h3>
    <p>
      Numa matriz quase vazia, duas pessoas raramente têm itens em comum. A <strong>fatoração</strong> contorna isso com um
      modelo só para a matriz toda. Cada usuário vira um vetor curto, p(u), e cada item, um vetor q(i). Os números desses
      vetores são os <strong>fatores latentes</strong>: ninguém os mede, o ajuste os inventa. Costumam ser de 2 a 200, e essa
      quantidade também se chama k. A nota prevista é o produto interno:
    </p>
    <div class="formula">R ≈ U × Vᵀ<br>r̂(u, i) = ⟨p(u), q(i)⟩<br>= Σ<sub>f</sub> p(u, f) × q(i, f)</div>
    <p>
      As linhas de U são os p(u), e as de V, os q(i). O treino reduz o erro <strong>só nas células conhecidas</strong>, com uma
      penalidade λ sobre o tamanho de cada vetor:
    </p>
    <div class="formula">minimizar Σ (r(u, i) − ⟨p(u), q(i)⟩)²<br>+ λ × (Σ ‖p(u)‖² + Σ ‖q(i)‖²)</div>
    <ul>
      <li>
        <strong>SVD truncada:</strong> é a fatoração clássica da álgebra linear, mas exige a matriz cheia. Se você preenche os
        vazios com 0, ela aprende esses zeros como se fossem notas.
      </li>
      <li>
        <strong>SGD</strong> (gradiente descendente estocástico): visita uma nota de cada vez, calcula o erro e = r − p·q e
        corrige os dois vetores, p ← p + η(e q − λp/n(u)) e q ← q + η(e p − λq/n(i)). O η é a taxa de aprendizado. Como
        cada vetor é corrigido uma vez por nota, a penalidade se divide por n(u) e n(i), o número de notas do usuário e do item.
      </li>
      <li>
        <strong>ALS</strong> (mínimos quadrados alternados): com V fixa, achar cada p(u) é uma pequena regressão Ridge, de
        solução exata. Depois fixa U e acha cada q(i), e assim por diante. As regressões de uma rodada são independentes e
        podem rodar em paralelo.
      </li>
      <li>
        <strong>Vieses:</strong> na prática se usa r̂ = μ + b(u) + b(i) + ⟨p(u), q(i)⟩. A média geral μ, a generosidade do
        usuário b(u) e a fama do item b(i) explicam o óbvio, e os fatores ficam livres para o gosto.
      </li>
    </ul>
    ${figuraFatoracao()}
    <p>
      Ninguém falou de gêneros ao modelo, e o primeiro fator separou a ficção ("Duna", positivo) do romance ("Titanic" e
      "Emma", negativos). O segundo ficou com o nível das notas. Não conte com fatores tão legíveis: aqui, outra semente dá outros
      vetores, com as mesmas previsões.
    </p>
    <p>
      Mais fatores e um λ menor ajustam melhor as notas conhecidas. Nesta matriz, o RMSE de treino (a raiz do erro quadrático
      médio) é 0,492 com λ = 1 e 0,356 com λ = 0,1. Isso não faz do segundo um modelo melhor: são 22 números livres para 23
      notas, um convite ao overfitting. Escolha k e λ pelo erro numa validação separada.
    </p>

    <h3>Feedback explícito × implícito</h3>
    <p>
      Dar estrelas é <strong>feedback explícito</strong>. É claro, mas raro e enviesado: as pessoas avaliam o que escolheram
      ver, e mais ainda o que amaram ou odiaram. Clicar, assistir e comprar é <strong>feedback implícito</strong>. É farto, mas
      ambíguo. Quem não clicou pode não ter gostado, ou pode nem ter visto.
    </p>
    <p>
      Os modelos implícitos tratam cada interação como um 1, com uma confiança que cresce com a contagem: por exemplo,
      c = 1 + α × contagem. Com α = 10, a música ouvida três vezes pesa 31. A que nunca tocou entra como um provável 0, de peso
      1. É o ALS implícito, o da biblioteca <code>implicit</code>.
    </p>

    <h3>Cold start e modelos híbridos</h3>
    <p>
      Um cliente que chegou hoje tem a linha vazia. Um livro lançado hoje tem a coluna vazia. A filtragem colaborativa não tem
      o que dizer de nenhum dos dois: é o <strong>cold start</strong>, a partida a frio. As saídas são:
    </p>
    <ul>
      <li>perguntar algumas preferências no cadastro;</li>
      <li>mostrar o que é popular ou está em alta;</li>
      <li>usar o conteúdo enquanto o comportamento não chega;</li>
      <li>
        juntar as duas fontes num <strong>modelo híbrido</strong>. Por exemplo, o vetor de um item pode ser a soma de uma parte
        aprendida com as notas e de outra calculada das suas features. No primeiro dia, só a segunda existe.
      </li>
    </ul>

    <h3>Avaliar: dados de treino, teste e métricas</h3>
    <p>
      Para avaliar, esconda parte das interações e veja se o modelo as recupera. Sortear as células escondidas deixa o futuro
      vazar para o treino. Prefira cortar numa data, ou esconder a última interação de cada usuário.
    </p>
    <p>
      O RMSE e o MAE (o erro absoluto médio) medem o erro das notas. Só que o cliente não vê notas previstas: vê uma lista
      curta. As <strong>métricas de ranking</strong> olham para ela. Tome uma lista de k = 5 itens, com acertos nas posições 1
      e 3, para alguém que tem 3 itens relevantes no teste:
    </p>
    <ul>
      <li><strong>precision@k</strong>, ou precisão@k, a parte da lista que acertou: 2 ÷ 5 = 0,40.</li>
      <li><strong>recall@k</strong>, a parte dos relevantes que entrou na lista: 2 ÷ 3 = 0,667.</li>
      <li>
        <strong>AP@k</strong> soma a precisão até cada acerto e divide pelo máximo de acertos possível:
        (precision@1 + precision@3) ÷ 3 = (1 + 0,667) ÷ 3 = 0,556. A média entre os usuários é o <strong>MAP</strong>.
      </li>
      <li>
        <strong>NDCG@k</strong> dá a cada acerto o valor 1 ÷ log₂(posição + 1). A soma é o DCG: 1 ÷ log₂2 + 1 ÷ log₂4 = 1,5. A
        lista ideal, com os três relevantes no topo, teria 1 + 0,631 + 0,5 = 2,131. O NDCG é a razão, 0,704.
      </li>
    </ul>
    ${figuraMetricas()}
    <p>
      Quem tem 30 itens relevantes nunca passaria de 1/3 no recall@10. Por isso, muitos trabalhos dividem os acertos por
      min(relevantes, k). O projeto guiado faz assim. Antes de comparar dois números, confira o denominador.
    </p>
    <p>
      Acertar também não é tudo. O que é popular aparece em todo teste, e por isso é fácil de acertar: compare sempre com a
      lista dos mais populares que a pessoa ainda não viu. Veja se o sistema mostra o catálogo ou sempre os mesmos itens. E
      deixe a decisão final para um teste com clientes de verdade. As próximas seções tratam de cada um desses pontos.
    </p>

    <h3>Relações com outros tópicos</h3>
    <p>
      Uma <a href="#/ml/regras-associacao/teoria">regra de associação</a>, "quem leva pão leva manteiga", é um recomendador de
      item para item, igual para todo mundo. O
      item-based a generaliza: soma o que dizem todos os itens do histórico de cada pessoa.
    </p>
    <p>
      Os vetores da fatoração são <em>embeddings</em>: listas de números em que coisas parecidas ficam próximas. Com milhões de
      itens, recomendar vira uma <a href="#/ia-generativa/bancos-vetoriais/teoria">busca aproximada</a> pelos vetores de maior
      produto interno com o do usuário. É o mesmo tipo de
      busca com que um sistema de RAG acha os trechos que respondem a uma pergunta.
    </p>

    <h2>Avaliar no tempo, não no sorteio</h2>
    <p>
      O projeto guiado simula um ano de uma livraria on-line, com 1.500 clientes e 400 livros. Só há compras, sem notas, e
      ${porcento(medidas.vazias, 1)} da matriz de treino está vazia. Quatro modelos escolhem 10 livros por cliente: os mais
      vendidos do ano, os do último mês, o <strong>item-kNN</strong> (o item-based, com o cosseno entre as colunas de compras)
      e o EASE, que tem uma seção logo adiante.
    </p>
    <p>
      Avaliamos os quatro de dois jeitos. No primeiro, o teste são 17% das compras, sorteadas. No segundo, o treino vai até o
      dia 300, e o teste são os 65 dias seguintes.
    </p>
    ${figuraSorteio()}
    <p>
      No sorteio, o modelo vê o futuro. Para adivinhar quem comprou um lançamento em novembro, ele conta com as vendas do mesmo
      livro em dezembro. Todo livro do teste sorteado tem compradores no treino. No corte no tempo,
      ${porcento(ineditos.noTempo)} das compras do teste são de livros que ninguém tinha comprado (etapa 1). O simulador
      exagera esse número, porque junta no último dia as vendas de lançamentos que cairiam no ano seguinte. Sem esse dia, ainda
      são ${porcento(ineditos.semOUltimoDia)}. Na loja, o modelo vai encontrar livros que nunca viu, e o sorteio esconde isso.
    </p>
    <p>
      A distância entre os dois testes não foi acaso. Geramos ${outras.quantas} livrarias, a do projeto e outras ${outras.quantas - 1}. Em todas, o sorteio inflou
      o recall do EASE, de ${formatar(outras.exagero.de, 1)} a ${formatar(outras.exagero.ate, 1)} vezes, e pôs os mais vendidos
      do mês em último. Corte numa data. Esconder as últimas interações de cada cliente é a segunda opção: respeita a ordem de
      cada um, mas ainda deixa no treino o futuro dos outros.
    </p>
    <p>
      Outro atalho que engana são as <strong>métricas amostradas</strong>: ordenar o item certo contra apenas 100 itens
      sorteados, e não contra o catálogo. Krichene e Rendle (2020) mostraram que isso pode trocar a ordem dos modelos. Com
      alguns milhares de itens, use o catálogo inteiro, como faz o projeto.
    </p>

    <h2>Baselines que precisam ser batidos</h2>
    <p>
      Em 2019, Ferrari Dacrema, Cremonesi e Jannach tentaram reproduzir 18 recomendadores neurais publicados em boas
      conferências. Conseguiram rodar 7. Desses, 6 perdiam com frequência para métodos simples e bem ajustados, como os de
      vizinhança. Antes de treinar algo caro, meça três baselines:
    </p>
    <ol>
      <li>
        <strong>Os mais vendidos recentes.</strong> Na livraria, os do último mês têm recall@10 de ${n3(mes.recall)}, e os do
        ano, ${n3(ano.recall)}. Os lançamentos dominam as vendas, mas duram pouco: a maioria dos campeões do ano
        já quase não vende.
      </li>
      <li><strong>O item-kNN</strong>, com ${n3(knn.recall)}.</li>
      <li><strong>Um modelo linear forte</strong>, como o EASE, com ${n3(ease.recall)}.</li>
    </ol>
    <p>
      Nesta livraria, nenhum dos dois modelos colaborativos bateu a vitrine do mês (etapas 2 a 4). Não tire daí uma lei. Nas
      ${outras.quantas} livrarias, a vitrine venceu o item-kNN em ${outras.mesVenceKnn}. Contra o EASE, ganhou só
      em ${outras.mesVenceEase}, a do projeto. E o item-kNN das etapas ainda não foi ajustado: nele, todos os livros votam no
      escore de cada um, até os que mal se parecem. Quando só votam os ${outras.vizinhos.quantos} mais parecidos, ele vence a
      vitrine nas ${outras.quantas}. Veja as médias:
    </p>
    ${tabela(
      ['Recall@10 no tempo', 'No projeto', `Média de ${outras.quantas} livrarias`],
      (
        [
          ['Mais vendidos do ano', 'ano'],
          ['Mais vendidos do mês', 'mes'],
          ['Item-kNN', 'knn'],
          ['EASE', 'ease'],
        ] as const
      )
        .map(([nome, modelo]) => [nome, n3(noTempo[modelo].recall), n3(outras.noTempo[modelo])])
        .concat([
          [
            `Item-kNN, com ${outras.vizinhos.quantos} vizinhos`,
            n3(outras.vizinhos.noProjeto),
            n3(outras.vizinhos.media),
          ],
        ]),
    )}
    <p>
      O que se repete é que uma contagem, sem personalização nenhuma, chega perto. Em média, o EASE acerta
      ${formatar(outras.noTempo.ease / outras.noTempo.mes, 1)} vez o que a vitrine do mês acerta. O sorteio prometia
      ${formatar(outras.noSorteio.ease / outras.noSorteio.mes, 1)} vezes.
    </p>

    <h2>EASE: um modelo linear de forma fechada</h2>
    <p>
      Dá para adivinhar se um cliente comprou um livro olhando os outros que ele comprou? O <strong>EASE</strong> (Steck, 2019)
      faz essa regressão para todos os livros de uma vez. X é a matriz de compras, de zeros e uns. O modelo aprende uma matriz
      B, item × item, em que B(i, j) é o quanto comprar i soma ao escore de j. Os escores de todos os clientes são XB.
    </p>
    <div class="formula">
      minimizar ‖X − XB‖² + λ‖B‖²,<br>com diag(B) = 0<br>P = (XᵀX + λI)⁻¹<br>B(i, j) = −P(i, j) ÷ P(j, j), para i ≠ j
    </div>
    <p>
      Sem a diagonal zerada, o modelo aprenderia que quem comprou um livro comprou esse livro. Impor cada um desses zeros com um
      multiplicador de Lagrange leva às duas últimas linhas. Não há iterações: o treino é uma inversão de matriz.
    </p>
    <p>
      À mão: dois livros, cada um com dois compradores, um deles em comum. Com λ = 1, XᵀX + λI = [[3, 1], [1, 3]]. A inversa é
      P = (1/8) × [[3, −1], [−1, 3]], e B(1, 2) = −(−1/8) ÷ (3/8) = 1/3. Comprar o livro 1 soma 1/3 ao escore do livro 2.
    </p>
    <p>
      O cosseno olha cada par sozinho: três volumes de uma trilogia votam três vezes na mesma coisa. O EASE ajusta os pesos
      juntos e reparte o crédito entre eles. Com 400 livros, inverter a matriz 400 × 400 leva uma fração de segundo. Na
      livraria, com λ = 200, ele superou o item-kNN da etapa 3 no recall (${n3(ease.recall)} contra ${n3(knn.recall)}) e na
      <strong>cobertura</strong>, a parte do catálogo que aparece em alguma lista (${porcento(ease.cobertura, 1)} contra
      ${porcento(knn.cobertura, 1)}).
    </p>
    <p>
      Mas aquele item-kNN deixa os 400 livros votarem. Com só os ${outras.vizinhos.quantos} mais parecidos, ele alcança o EASE:
      em ${outras.quantas} livrarias, a média foi ${n3(outras.vizinhos.media)}, contra ${n3(outras.noTempo.ease)}. Antes de
      trocar de modelo, ajuste o que você já tem.
    </p>

    <h2>Lançamentos e o cold start do item</h2>
    <p>
      Os lançamentos atrapalham um modelo colaborativo de dois modos. O livro que saiu há poucas semanas tem poucos compradores,
      justamente quando mais vende. Os lançados nos últimos 60 dias do treino ocupam ${porcento(recentesNasListas.mes)} da
      vitrine do mês e só ${porcento(recentesNasListas.ease)} das listas do EASE. E o livro que sai depois do corte não tem
      comprador nenhum. São ${ineditos.livros} livros assim, e eles levam aqueles ${porcento(ineditos.noTempo)} das compras do
      teste.
    </p>
    <p>
      O gênero de um livro se conhece desde o primeiro dia. Chame de <strong>afinidade</strong> a fração das compras de um
      cliente em cada gênero, e use como escore a afinidade × (vendas do livro no último mês + 1). Quem fez 40% das compras em
      suspense dá 0,4 × (49 + 1) = 20 a um suspense que vendeu 49 exemplares. O "+ 1" dá algum escore ao livro sem vendas.
    </p>
    <p>
      Esse modelo de conteúdo tem recall de ${n3(conteudo.recall)} (etapa 6), acima dos dois colaborativos. Nas
      ${outras.quantas} livrarias, ele venceu sempre a vitrine do mês e praticamente empatou com o EASE:
      ${outras.conteudoVenceEase} vitórias a ${outras.quantas - outras.conteudoVenceEase}, com recall médio de
      ${n3(outras.noTempo.conteudo)} para os dois. Como um sabe o que está saindo e o outro conhece melhor o cliente, vale somá-los.
    </p>
    <p>
      Os escores dos dois vêm em escalas diferentes. O <strong>híbrido</strong> padroniza os de cada cliente (média 0, desvio
      padrão 1) e soma, com peso w no conteúdo e 1 − w no EASE. O peso sai de uma validação dentro do treino: ajustar até o dia
      270 e medir nos dias 270 a 300. Deu w = ${formatar(peso.escolhido, 1)}, que também seria o melhor no teste, e o recall
      subiu para ${n3(hibrido.recall)} (etapa 7).
    </p>
    ${figuraPlacar()}
    <p>
      Agora olhe as listas, e não só a média. Nenhum desses modelos recomendou um único dos ${ineditos.livros} livros sem
      comprador. O "+ 1" não compete com quem vendeu cem exemplares, e todo o ganho veio de livros que já vendiam. Um item sem
      histórico precisa de uma estimativa. Se a loja conhece o calendário das editoras, pode dar a cada livro por lançar as
      vendas médias dos lançados no último mês, cerca de ${comEstimativa.vendas}, e oferecê-lo em pré-venda. Só com essa troca,
      o recall do modelo de conteúdo vai de ${n3(conteudo.recall)} a ${n3(comEstimativa.recall)}. Ela ajudou nas
      ${outras.quantas} livrarias.
    </p>

    <h2>Cobertura e o viés de popularidade</h2>
    <p>
      Somadas as listas de todos os clientes, a vitrine do mês mostra 20 livros, ${porcento(mes.cobertura)} do catálogo (etapa
      2). Numa loja de verdade, isso vira um <strong>ciclo de realimentação</strong>. O que aparece vende, e o que vende
      aparece. Os outros ${porcento(1 - mes.cobertura)} ficam sem vitrine, vendem menos e parecem ainda piores no treino
      seguinte. É o <strong>viés de popularidade</strong>, e o recall não o denuncia. Acompanhe junto com ele:
    </p>
    <ul>
      <li><strong>a cobertura:</strong> quanto do catálogo chega a alguém;</li>
      <li><strong>a diversidade:</strong> se os itens de uma lista são diferentes entre si, ou dez volumes da mesma série;</li>
      <li><strong>a novidade:</strong> se a lista traz o que a pessoa não acharia sozinha.</li>
    </ul>
    <p>
      Para quebrar o ciclo, reserve uma ou duas posições da lista para itens novos ou pouco mostrados. Isso se chama
      <strong>exploração</strong>: custa alguns acertos hoje e produz os dados que faltam para amanhã.
    </p>

    <h2>Offline filtra, online decide</h2>
    <p>
      Tudo até aqui foi avaliação <strong>offline</strong>, sobre compras que já aconteceram. O recall e o NDCG premiam quem
      adivinha o que o cliente faria de qualquer jeito. Recomendar o último volume da série que ele acompanha é acerto certo, e
      não rende uma venda a mais. O livro que ele adoraria, e não comprou porque nunca viu, conta como erro. Com dados
      implícitos, não comprar não é rejeitar. Foi por isso que Hu, Koren e Volinsky (2008) deram pouca confiança aos zeros.
    </p>
    <p>
      Um livro mostrado vende mais <em>porque</em> foi mostrado, e o histórico não diz o que teria acontecido com outra
      vitrine. Use o offline para descartar os candidatos ruins. Os que sobram vão para um <strong>teste A/B</strong>: sorteie
      quais clientes veem cada versão e compare uma métrica do negócio, como vendas, retenção ou tempo até a próxima compra.
    </p>

    <h2>Qual abordagem usar, por perguntas</h2>
    ${tabela(
      ['Pergunta', 'Se sim', 'Se não'],
      [
        ['1. O teste está separado no tempo?', 'Vá para a 2.', 'Separe, antes de comparar qualquer coisa.'],
        ['2. Você já mediu os mais vendidos recentes?', 'Vá para a 3.', 'Comece por eles: são a régua.'],
        [
          '3. Muitas compras são de itens novos?',
          'Conteúdo (features do item × gosto do cliente) e um híbrido.',
          'Vá para a 4.',
        ],
        [
          '4. O catálogo cabe numa matriz item × item (até dezenas de milhares)?',
          'EASE ou item-kNN.',
          'Fatoração (ALS implícito) e busca vetorial.',
        ],
        [
          '5. Vai para produção?',
          'Cobertura e diversidade ao lado do recall, e um teste A/B.',
          'Continue comparando offline.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Vizinhança:</strong> catálogos de milhares de itens, com um histórico razoável. É simples, não tem treino pesado
        e se explica numa frase: "porque você comprou tal livro".
      </li>
      <li><strong>Fatoração:</strong> matrizes muito esparsas e catálogos grandes.</li>
      <li>
        <strong>Conteúdo ou popularidade:</strong> usuários e itens novos. Se o cold start é frequente, um híbrido.
      </li>
      <li>
        <strong>Nenhum modelo:</strong> com poucos usuários ou poucos itens, bastam regras simples ou os mais vendidos de cada
        categoria.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <p>O balanço da filtragem colaborativa:</p>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Personaliza sem que ninguém precise descrever os itens.</li>
          <li>A vizinhança é fácil de explicar e de depurar.</li>
          <li>A fatoração dá conta de matrizes enormes e esparsas.</li>
          <li>O feedback implícito vem de graça, com o uso.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Não sabe o que fazer com usuários e itens novos.</li>
          <li>Favorece os populares e pode prender a pessoa numa bolha.</li>
          <li>Com poucos itens em comum, as similaridades são instáveis.</li>
          <li>É difícil de avaliar offline: o que não foi mostrado não tem rótulo.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Que nota Ana daria a "Emma"? Vamos de user-based, com Pearson centrada e k = 2. Cada média usa todas as notas da pessoa.
      A de Ana é (5 + 3 + 4 + 1) ÷ 4 = 3,25. A de Duda é 15 ÷ 4 = 3,75, e a de Bia, 16 ÷ 5 = 3,2.
    </p>
    ${tabela(
      ['Passo', 'Conta', 'Resultado'],
      [
        ['1. Ana e Duda', 'filmes em comum', '"Duna", "Matrix", "Blade R."'],
        ['2. Centrar', '(5; 3; 4) − 3,25<br>(5; 3; 5) − 3,75', '(1,75; −0,25; 0,75)<br>(1,25; −0,75; 1,25)'],
        ['3. Produto interno', '2,1875 + 0,1875 + 0,9375', '3,3125'],
        ['4. Normas', '√(3,0625 + 0,0625 + 0,5625)<br>√(1,5625 + 0,5625 + 1,5625)', '1,9203 e 1,9203'],
        ['5. Similaridade', '3,3125 ÷ (1,9203 × 1,9203)', '0,898'],
        [
          '6. Ana e Bia',
          'Em "Duna", "Blade R." e "Titanic": (1,75; 0,75; −2,25) e (0,8; 1,8; −1,2).<br>5,45 ÷ (2,9475 × 2,3065)',
          '0,802',
        ],
        [
          '7. Vizinhos',
          `Caio (${comSinal(pearson(CAIO), 3)}) e Edu (${comSinal(pearson(EDU), 3)}) também avaliaram "Emma", mas ficam de fora.`,
          'Duda e Bia',
        ],
        ['8. Desvios em "Emma"', 'Duda: 2 − 3,75<br>Bia: 1 − 3,2', '−1,75 e −2,2'],
        [
          '9. Média ponderada',
          '(0,898 × (−1,75) + 0,802 × (−2,2)) ÷ (0,898 + 0,802) = (−1,572 − 1,764) ÷ 1,700',
          '−1,962',
        ],
        ['10. Previsão', '3,25 − 1,962', '<strong>1,29</strong>'],
      ],
    )}
    <p>
      Ana não deve gostar de "Emma". Mas cada similaridade se apoia em só 3 filmes, e a segunda casa decimal não merece
      confiança. No laboratório, a previsão vai a ${n2(prever(MATRIZ, ANA, EMMA, { k: 1 }).previsao)} com k = 1 e a
      ${n2(prever(MATRIZ, ANA, EMMA, { base: 'item' }).previsao)} no item-based. Com o cosseno das notas cruas, vai a
      ${n2(prever(MATRIZ, ANA, EMMA, { modo: 'cosseno' }).previsao)}, porque aí o laboratório também faz a média das notas
      cruas. Com a fórmula do passo 9, essa similaridade daria 1,28, quase o mesmo que antes.
    </p>
    <p>
      A fatoração concorda. Com 2 fatores e λ = 1, ela tem RMSE de 0,49 nas notas conhecidas e prevê cerca de 0,6 para "Emma",
      que vira 1 na escala de 1 a 5. Para "Alien", prevê 0,68 × 0,17 + 1,88 × 1,58 = 0,12 + 2,97 ≈ 3,1. Dos dois filmes que Ana
      não viu, recomende "Alien".
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      O scikit-learn não tem um recomendador pronto. Tem as peças: <code>cosine_similarity</code> (em
      <code>sklearn.metrics.pairwise</code>), <code>TruncatedSVD</code> e <code>NearestNeighbors</code>. Elas servem para uma matriz de
      compras, em que o vazio vale 0, mas não pulam uma nota que falta. Por isso o programa abaixo faz tudo em numpy, como os
      exercícios. Fora do curso, as bibliotecas usuais
      são a <code>surprise</code> (pacote <code>scikit-surprise</code>) e a <code>implicit</code>. Elas não rodam nesta página.
    </p>
    ${codigo(py`
      import numpy as np

      ${MATRIZ_EM_PYTHON}

      # 1. Vizinhança: user-based, com Pearson centrada
      def pearson(a, b):
          comuns = ~np.isnan(a) & ~np.isnan(b)
          x, y = a[comuns] - np.nanmean(a), b[comuns] - np.nanmean(b)
          normas = np.linalg.norm(x) * np.linalg.norm(y)
          return x @ y / normas if normas > 0 else 0.0

      def prever(R, u, i, k=2):
          R = R.copy()
          R[u, i] = nan  # a nota a prever não entra na conta
          medias = np.nanmean(R, axis=1)
          s = {v: pearson(R[u], R[v]) for v in np.flatnonzero(~np.isnan(R[:, i]))}
          vizinhos = sorted((v for v in s if s[v] > 0), key=s.get, reverse=True)[:k]
          if not vizinhos:
              return medias[u]
          desvios = R[vizinhos, i] - medias[vizinhos]
          return medias[u] + np.average(desvios, weights=[s[v] for v in vizinhos])

      print(f'{prever(R, 0, 5):.4f}')  # 1.2878: Ana e "Emma"

      # 2. Fatoração por ALS
      def als(R, fatores=2, lam=1.0, rodadas=30, semente=0):
          M, penalidade = ~np.isnan(R), lam * np.eye(fatores)
          r = np.random.RandomState(semente)
          U = r.normal(scale=0.5, size=(R.shape[0], fatores))
          V = r.normal(scale=0.5, size=(R.shape[1], fatores))
          for _ in range(rodadas):
              for u in range(len(U)):
                  Vo = V[M[u]]
                  U[u] = np.linalg.solve(Vo.T @ Vo + penalidade, Vo.T @ R[u, M[u]])
              for i in range(len(V)):
                  Uo = U[M[:, i]]
                  V[i] = np.linalg.solve(Uo.T @ Uo + penalidade, Uo.T @ R[M[:, i], i])
          return U @ V.T

      P = als(R)
      print(f'{np.sqrt(np.nanmean((R - P) ** 2)):.4f}')  # 0.4917: RMSE de treino
      print(f'{P[0, 3]:.2f}')  # 3.10: Ana e "Alien"

      # 3. Uma métrica de ranking
      def dcg(acertos):
          return sum(a / np.log2(p + 1) for p, a in enumerate(acertos, start=1))

      def ndcg(acertos, relevantes, k):
          return dcg(acertos[:k]) / dcg([1] * min(relevantes, k))

      print(f'{ndcg([1, 0, 1, 0, 0], 3, 5):.4f}')  # 0.7039

      # No seu computador:
      # from surprise import SVD, KNNWithMeans            # notas explícitas
      # from implicit.als import AlternatingLeastSquares  # cliques e compras
    `)}
    <p class="destaque">
      ⚠️ Três cuidados, com qualquer biblioteca. Separe o teste no tempo, ou esconda a última interação de cada usuário. Compare
      sempre com os mais populares que a pessoa ainda não viu. E relate uma métrica de ranking (precision@k, recall@k, NDCG@k),
      não só o RMSE.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>O assunto inteiro:</strong> <em>Recommender Systems: The Textbook</em>, de Charu Aggarwal (2016).
      </li>
      <li>
        <strong>Feedback implícito:</strong> Hu, Koren e Volinsky (2008) apresentam o ALS com confiança. Rendle, Freudenthaler,
        Gantner e Schmidt-Thieme (2009) apresentam o BPR, que aprende a ordenar pares de itens em vez de prever notas.
      </li>
      <li><strong>Modelos lineares fortes:</strong> Steck (2019) deduz o EASE em poucas páginas.</li>
      <li>
        <strong>Avaliação honesta:</strong> Ferrari Dacrema, Cremonesi e Jannach (2019), sobre os baselines, e Krichene e Rendle
        (2020), sobre as métricas amostradas.
      </li>
      <li>
        <strong>A ligação com o PCA:</strong> a seção 12.3 de <em>An Introduction to Statistical Learning</em>, de James, Witten,
        Hastie e Tibshirani, completa uma matriz com valores ausentes usando componentes principais.
      </li>
    </ul>
  `;
}
