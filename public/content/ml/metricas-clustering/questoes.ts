/*
 * Holds the lesson's multiple-choice questions as plain data, with nothing computed from the
 * project's measurements. A question pairs a statement, written as markup, with four alternatives,
 * and an index says which of them is right. Every alternative carries its own explanation, and the
 * wrong ones usually show the slip that leads to them, such as a/b = 2/5 where the silhouette asks
 * for (b − a)/max(a, b). The order of the alternatives is therefore part of the answer key.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta counts from zero: in mc-q1 it is 1, which points to '0,6', the second
 * alternative. Moving alternatives means updating it, and the explanation that opens with
 * "Correta." must stay at that position. The project's figures, such as 0,47 in mc-q11 or 0,486
 * and 0,331 in mc-q12, are typed in and do not follow medidas, unlike the theory. In mc-q10 the
 * wrong options come from the same sums: 4/15 = 0,27, 4/6,5 = 0,62 and, for plain Rand, 15 − (6 −
 * 4) − (7 − 4) = 10 agreeing pairs, 10/15 = 0,67.
 */
export const questoes: Questao[] = [
  {
    id: 'mc-q1',
    enunciado: html`
      <p>
        A distância média de um ponto aos outros pontos do seu grupo é a = 2. Aos pontos do grupo vizinho mais
        próximo, é b = 5. Qual é a silhueta dele?
      </p>
    `,
    alternativas: [
      {
        texto: '0,4',
        explicacao:
          'Isso é a/b = 2/5. A silhueta parte da diferença b − a, e cresce quando o ponto está bem agrupado.',
      },
      {
        texto: '0,6',
        explicacao:
          'Correta. s = (b − a)/max(a, b) = (5 − 2)/5. O ponto está bem mais perto do seu grupo que do vizinho.',
      },
      {
        texto: '1,5',
        explicacao:
          'Isso é (5 − 2)/2. O denominador é o maior entre a e b, e por isso a silhueta nunca passa de 1.',
      },
      {
        texto: '−0,6',
        explicacao:
          'A subtração está invertida. A silhueta só é negativa quando o grupo vizinho fica mais perto que o próprio.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mc-q2',
    enunciado: html`
      <p>
        Você calculou o Calinski-Harabasz (CH) e o Davies-Bouldin (DB) para vários valores de k. Como se lê cada um?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nos dois, o maior valor é o melhor',
        explicacao:
          'Vale para o CH. O DB mede quanto os grupos se confundem, e o maior valor aponta o pior agrupamento.',
      },
      {
        texto: 'Nos dois, o melhor valor é o que fica mais perto de 1',
        explicacao:
          'Isso vale para a silhueta e o ARI. O CH e o DB vão de 0 a infinito, e o 1 não é a meta de nenhum deles.',
      },
      {
        texto: 'No CH, o maior é o melhor; no DB, o menor',
        explicacao:
          'Correta. O CH divide a dispersão entre os grupos pela de dentro deles. O DB divide a largura dos grupos pela distância entre eles.',
      },
      {
        texto: 'No CH, o menor é o melhor; no DB, o maior',
        explicacao: 'É o contrário. Um CH pequeno indica grupos largos e próximos, e um DB grande também.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mc-q3',
    enunciado: html`
      <p>
        Qual é a diferença entre um índice interno e um índice externo?
      </p>
    `,
    alternativas: [
      {
        texto: 'O interno usa só os dados e os grupos achados; o externo compara com rótulos verdadeiros',
        explicacao:
          'Correta. A silhueta olha as distâncias entre os pontos. O ARI precisa de uma resposta conhecida, como a de uma amostra piloto.',
      },
      {
        texto: 'O interno é medido nos dados de treino; o externo, em dados separados para teste',
        explicacao:
          'Uma silhueta medida em dados novos continua sendo interna. O que faz um índice ser externo são os rótulos verdadeiros.',
      },
      {
        texto: 'O interno mede a coesão dentro dos grupos; o externo, a separação entre eles',
        explicacao: 'Coesão e separação entram juntas nos índices internos: são o a e o b da silhueta.',
      },
      {
        texto: 'O interno serve só para o K-Means; o externo, para qualquer algoritmo',
        explicacao:
          'Os dois tipos aceitam rótulos de qualquer algoritmo, embora os internos favoreçam grupos como os do K-Means.',
      },
    ],
    correta: 0,
  },
  {
    id: 'mc-q4',
    enunciado: html`
      <p>
        Os rótulos verdadeiros são (0, 0, 1, 1, 2, 2), e um algoritmo devolve (2, 2, 1, 1, 0, 0). Qual é o ARI?
      </p>
    `,
    alternativas: [
      {
        texto: '0,33, porque só dois dos seis rótulos coincidem',
        explicacao:
          'Essa é a acurácia. Ela não serve aqui, porque o número que um grupo recebe é arbitrário.',
      },
      {
        texto: '−1,0, porque a ordem dos grupos foi invertida',
        explicacao: 'O ARI não é uma correlação entre os números. Os rótulos são nomes, sem ordem.',
      },
      {
        texto: '0,0, porque um acerto em três é o que o acaso daria',
        explicacao: 'O ARI não conta rótulos iguais. Conta pares de pontos, e aqui há acordo em todos os 15.',
      },
      {
        texto: '1,0, porque os mesmos pares estão juntos nos dois',
        explicacao:
          'Correta. Os grupos são os mesmos, com os nomes trocados. O ARI só olha quem está junto de quem.',
      },
    ],
    correta: 3,
  },
  {
    id: 'mc-q5',
    enunciado: html`
      <p>
        Numa amostra piloto, o ARI entre o seu agrupamento e os rótulos verdadeiros foi de 0,01. O que isso quer
        dizer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Só 1% dos pontos recebeu o rótulo certo',
        explicacao:
          'O ARI não é uma taxa de acerto. Ele mede o acordo em pares que sobra depois de descontar o acaso.',
      },
      {
        texto: 'O acordo com a verdade é o de um sorteio',
        explicacao:
          'Correta. O ARI é feito para dar cerca de 0 num agrupamento ao acaso. Os seus grupos podem até existir, mas não são os desses rótulos.',
      },
      {
        texto: 'Os grupos estão certos, mas com os nomes trocados',
        explicacao: 'Trocar os nomes não muda o ARI. Se os grupos estivessem certos, ele seria 1.',
      },
      {
        texto: 'Os grupos são pouco compactos e ficam muito próximos',
        explicacao:
          'O ARI não vê distâncias. Grupos compactos e bem separados também dão 0, se nada têm a ver com os rótulos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mc-q6',
    enunciado: html`
      <p>
        Um DBSCAN achou exatamente duas meias-luas encaixadas. Mesmo assim, a silhueta dele é menor que a de um
        K-Means que cortou as luas ao meio. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os pontos de ruído do DBSCAN puxam a média para baixo',
        explicacao:
          'O ruído pode atrapalhar, mas a silhueta é menor mesmo sem nenhum ponto de ruído, como no projeto.',
      },
      {
        texto: 'A silhueta precisa de centroides, e o DBSCAN não os calcula',
        explicacao:
          'A silhueta só usa distâncias entre pontos. Ela se calcula para os rótulos de qualquer algoritmo.',
      },
      {
        texto: 'A silhueta favorece grupos compactos e convexos',
        explicacao:
          'Correta. A ponta de uma lua fica, em média, mais perto da outra lua que do resto da sua. Os pedaços do K-Means são mais redondos.',
      },
      {
        texto: 'O eps foi mal escolhido, e outro valor corrigiria a silhueta',
        explicacao: 'O agrupamento já é o certo. Qualquer eps que ache as mesmas luas dá a mesma silhueta.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mc-q7',
    enunciado: html`
      <p>
        Um modelo prescritivo planeja as rotas de entrega de uma transportadora. Como avaliá-lo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pela distância do ótimo, pela robustez e pelo custo real da operação',
        explicacao:
          'Correta. Ele recomenda uma ação. Importa quanto ela custa perto da melhor possível, se resiste a imprevistos e quanto economizou de fato.',
      },
      {
        texto: 'Pela acurácia com que repete as rotas que os motoristas já faziam',
        explicacao:
          'Isso premia copiar a prática antiga. Uma rota diferente e mais barata contaria como erro.',
      },
      {
        texto: 'Pela silhueta dos grupos de entregas que ele pôs em cada caminhão',
        explicacao:
          'Entregas próximas ajudam, mas a silhueta ignora prazos, capacidade e a ordem das paradas.',
      },
      {
        texto: 'Pelo erro médio com que prevê o tempo de viagem entre as paradas',
        explicacao:
          'Isso avalia uma previsão que alimenta o plano. Dá para prever bem os tempos e escolher uma rota ruim.',
      },
    ],
    correta: 0,
  },
  {
    id: 'mc-q8',
    enunciado: html`
      <p>
        Silhueta, CH e DB escolhem 3 grupos de lotes de sementes, e esses grupos são estáveis. Uma amostra rotulada
        mostra 4 variedades, duas delas quase iguais nas medidas. Qual é a melhor leitura?
      </p>
    `,
    alternativas: [
      {
        texto: 'A amostra foi mal rotulada, pois quatro critérios concordam contra ela',
        explicacao: 'Os quatro olham as mesmas medidas. Nenhum enxerga uma diferença que não está nelas.',
      },
      {
        texto: 'O K-Means parou num mínimo local, e mais inícios achariam as 4 variedades',
        explicacao: 'Mais inícios não afastam duas nuvens sobrepostas. Falta uma medida que as distinga.',
      },
      {
        texto: 'Faltam lotes: com uma base maior, os índices passariam a escolher 4',
        explicacao:
          'Com mais lotes, as duas variedades continuam uma sobre a outra, e as nuvens continuam sendo três.',
      },
      {
        texto: 'A forma dos dados e a pergunta do negócio são coisas diferentes',
        explicacao:
          'Correta. Os índices acertam que há três nuvens. Se a diferença entre as duas variedades importa, as colunas precisam carregá-la.',
      },
    ],
    correta: 3,
  },
  {
    id: 'mc-q9',
    enunciado: html`
      <p>
        Dois agrupamentos de 1.200 pontos foram sorteados de forma independente, cada um com 200 grupos. O NMI entre
        eles deu 0,64. O que explica esse valor?
      </p>
    `,
    alternativas: [
      {
        texto: 'O NMI não desconta o acaso e cresce com o número de grupos',
        explicacao:
          'Correta. Com uns 6 pontos por grupo, as coincidências já contam como informação. O AMI e o ARI dos mesmos sorteios ficam perto de 0.',
      },
      {
        texto: 'Foi um sorteio de muita sorte, e outra semente daria perto de 0',
        explicacao:
          'Outra semente dá quase o mesmo 0,64. É um viés do índice, que repetir o sorteio não remove.',
      },
      {
        texto: 'Os dois puseram cerca de 64% dos pontos no mesmo grupo',
        explicacao:
          'O NMI não é uma proporção de pontos. Por acaso, só 1 ponto em 200 recebe o mesmo rótulo nos dois.',
      },
      {
        texto: 'Os sorteios captaram parte da estrutura real dos dados',
        explicacao: 'Os rótulos foram sorteados sem olhar os dados. Não havia como captar estrutura nenhuma.',
      },
    ],
    correta: 0,
  },
  {
    id: 'mc-q10',
    enunciado: html`
      <p>
        Na tabela de contingência de dois agrupamentos de 6 pontos, Σ C(nᵢⱼ) = 4, Σ C(aᵢ) = 6 e Σ C(bⱼ) = 7. Há C(6)
        = 15 pares ao todo. Qual é o ARI?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 0,27',
        explicacao:
          'Isso é 4/15, a parte dos pares que está junta nos dois. Falta descontar o acaso e comparar com o máximo.',
      },
      {
        texto: 'Cerca de 0,32',
        explicacao:
          'Correta. O acaso daria E = 6 × 7 ÷ 15 = 2,8, e o máximo é (6 + 7) ÷ 2 = 6,5. O ARI é (4 − 2,8) ÷ (6,5 − 2,8).',
      },
      {
        texto: 'Cerca de 0,62',
        explicacao: 'Isso é 4/6,5, sem descontar o acaso. Tire E = 2,8 do numerador e do denominador.',
      },
      {
        texto: 'Cerca de 0,67',
        explicacao:
          'Esse é o índice de Rand sem ajuste: há acordo em 10 dos 15 pares, mas boa parte dele viria de um sorteio.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mc-q11',
    enunciado: html`
      <p>
        Um K-Means dá praticamente os mesmos grupos em todas as subamostras: o ARI entre elas é 1,00. Isso prova que
        o agrupamento está certo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sim: só grupos verdadeiros se repetem quando a amostra muda',
        explicacao: 'Um erro também se repete. No projeto, k = 2 junta sempre as mesmas duas nuvens.',
      },
      {
        texto: 'Sim, desde que a silhueta fique acima da de dados sem grupos',
        explicacao: 'No projeto, k = 2 passa nos dois testes e é o pior agrupamento contra a variedade.',
      },
      {
        texto: 'Não: a estabilidade descarta candidatos, mas não escolhe sozinha',
        explicacao:
          'Correta. A instabilidade é um alarme, e a falta dela não é uma prova. No projeto, k = 2 é tão estável quanto k = 3 e tem ARI de só 0,47 contra a variedade.',
      },
      {
        texto: 'Não: uma estabilidade tão alta é sinal de overfitting do modelo',
        explicacao:
          'Um modelo que decorasse a amostra mudaria com ela. Grupos bem separados dão estabilidade alta sem nada de errado.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mc-q12',
    enunciado: html`
      <p>
        Em duas meias-luas encaixadas, um DBSCAN acha as luas certas, e um K-Means com 2 grupos corta as duas. Quem
        tem a maior silhueta?
      </p>
    `,
    alternativas: [
      {
        texto: 'O DBSCAN, porque os grupos dele são os verdadeiros',
        explicacao:
          'A silhueta não conhece a verdade. Quem premia o DBSCAN é o ARI: 1,000 contra 0,255, no projeto.',
      },
      {
        texto: 'O DBSCAN, porque há um vão sem pontos entre as luas',
        explicacao:
          'A silhueta usa distâncias médias a grupos inteiros. Um vão estreito pesa pouco diante do comprimento de cada lua.',
      },
      {
        texto: 'Os dois empatam, porque ambos formam 2 grupos',
        explicacao: 'A silhueta depende de quais pontos ficam juntos, e não só de quantos grupos há.',
      },
      {
        texto: 'O K-Means, porque os pedaços dele são compactos',
        explicacao:
          'Correta. No projeto, ele tem 0,486, contra 0,331 do DBSCAN. Quem escolhesse pela silhueta ficaria com o agrupamento errado.',
      },
    ],
    correta: 3,
  },
];
