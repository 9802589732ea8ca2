/*
 * Holds the multiple-choice quiz of the lesson as plain data, with an explanation for wrong
 * answers as well as right ones. A question points to its right alternative by position, and the
 * explanations teach why the tempting readings fail. The statements are built with the `html` tag
 * when the module loads, whereas the alternatives are ordinary strings, some of them with markup
 * inside. Several figures repeat results of the guided project and of the theory, but they are
 * typed here and do not follow changes in those measurements.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` counts from zero: in `am-q1` the value 2 selects the third alternative. The
 * explanation at that position also opens with "Correta.", so reordering alternatives means moving
 * the index with them, or the two will disagree. Typed numbers can be checked by hand. In `am-q3`,
 * 0.995 to the power 300 is about 0.22, and (299/300) to the power 300 is about 0.37. In `am-q9`,
 * 1.96 × √(0.76 × 0.24 ÷ 500) is about 0.037, the ±3,7 points. In `am-q11`, 1.068 ÷ (1 + 1.067 ÷
 * 5.000) is about 880.2, rounded up to 881.
 */
export const questoes: Questao[] = [
  {
    id: 'am-q1',
    enunciado: html`
      <p>
        Uma amostra de clientes deu o intervalo de 95% [R$ 72; R$ 82] para o gasto médio. Qual é a leitura certa?
      </p>
    `,
    alternativas: [
      {
        texto: '95% dos clientes gastam entre R$ 72 e R$ 82',
        explicacao:
          'O intervalo é da média, e não dos clientes. Os gastos de cada um se espalham muito mais que isso.',
      },
      {
        texto: 'Há 95% de chance de a média verdadeira estar entre R$ 72 e R$ 82',
        explicacao:
          'É a leitura mais comum, e não é o que a conta garante. A média verdadeira é um número fixo: ou está ali, ou não está. Para falar da chance dela, é preciso um intervalo bayesiano.',
      },
      {
        texto: 'O método usado contém a média verdadeira em 95% das amostras',
        explicacao:
          'Correta. Os 95% são do método, repetido em muitas amostras. Este intervalo é um dos que ele produz, e você não sabe se é um dos que acertaram.',
      },
      {
        texto: 'Em 95% das novas amostras, a média da amostra cairá entre R$ 72 e R$ 82',
        explicacao:
          'O intervalo tem no centro a média <em>desta</em> amostra, que pode estar longe da verdadeira. As médias das outras se espalham em volta da verdadeira.',
      },
    ],
    correta: 2,
  },
  {
    id: 'am-q2',
    enunciado: html`
      <p>
        Com 400 clientes, a margem de erro foi de ±5 pontos. Quantos são precisos para ±2,5 pontos?
      </p>
    `,
    alternativas: [
      {
        texto: '800, porque a margem cai à metade quando a amostra dobra',
        explicacao: 'Com o dobro de clientes, a margem se divide por √2 ≈ 1,4: iria para ±3,5 pontos.',
      },
      {
        texto: '1.600, porque a margem cai com a raiz de n',
        explicacao:
          'Correta. O erro padrão tem √n no denominador. Para dividi-lo por 2, n se multiplica por 4.',
      },
      {
        texto: '566, porque 400 se multiplica por √2',
        explicacao:
          'A raiz está do outro lado da conta: é a margem que se divide pela raiz do aumento de n, e não n que cresce com a raiz.',
      },
      {
        texto: 'Depende do total de clientes da empresa',
        explicacao:
          'O tamanho da população só pesa quando a amostra é uma boa parte dela. Em geral, quem manda é n.',
      },
    ],
    correta: 1,
  },
  {
    id: 'am-q3',
    enunciado: html`
      <p>
        Uma auditoria sorteou 300 transações e não achou nenhuma fraude. O que dizer da taxa de fraude?
      </p>
    `,
    alternativas: [
      {
        texto: 'É zero: o intervalo de Wald dá [0; 0]',
        explicacao:
          'O intervalo de Wald tem largura zero quando não há nenhum caso, e esse é o defeito dele. Uma taxa de 0,5% daria 300 transações limpas mais de 2 vezes em cada 10.',
      },
      {
        texto: 'Fica abaixo de 1%, com 95% de confiança',
        explicacao:
          'Correta. É a regra do três: sem nenhum caso em n, o limite superior é cerca de 3 ÷ n, e 3 ÷ 300 = 1%.',
      },
      {
        texto: 'Fica abaixo de 0,33%, porque 1 em 300 já teria aparecido',
        explicacao:
          'Com uma taxa de 1 em 300, a auditoria ainda voltaria sem nenhuma fraude em 37% das vezes. Não dá para descartá-la.',
      },
      {
        texto: 'Nada, porque sem nenhum caso não há o que estimar',
        explicacao:
          'A ausência informa bastante. Se a taxa fosse 5%, 300 transações sem nenhuma fraude seriam quase impossíveis.',
      },
    ],
    correta: 1,
  },
  {
    id: 'am-q4',
    enunciado: html`
      <p>
        Uma pesquisa por e-mail teve 30 mil respostas, e o intervalo de 95% da nota média tem só 0,04 de largura. Como ela
        ainda pode errar por mais de um ponto?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque 30 mil ainda é pouco perto de 500 mil clientes',
        explicacao:
          'Trinta mil clientes <em>sorteados</em> dariam um erro de centésimos. O problema é que estes não foram sorteados.',
      },
      {
        texto: 'Porque quem responde é diferente de quem não responde',
        explicacao:
          'Correta. É o viés de seleção, e ele não diminui com n. No projeto desta lição, 31 mil respostas erraram por 1,24 ponto.',
      },
      {
        texto: 'Porque o intervalo deveria usar a t de Student, e não a normal',
        explicacao:
          'Com 30 mil respostas, as duas dão o mesmo quantil. E nenhuma delas mede quem ficou de fora.',
      },
      {
        texto: 'Porque em 5% das vezes o intervalo erra mesmo',
        explicacao:
          'Nessas vezes ele erra por pouco: a média verdadeira fica logo ao lado. Um ponto são 50 vezes a margem.',
      },
    ],
    correta: 1,
  },
  {
    id: 'am-q5',
    enunciado: html`
      <p>
        Uma rede sorteou 40 lojas e entrevistou 25 clientes em cada uma. O analista calculou o intervalo como se fossem
        1.000 clientes independentes. O que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'O intervalo sai certo, porque as lojas foram sorteadas',
        explicacao:
          'O sorteio das lojas evita o viés. Mas a conta supõe 1.000 informações separadas, e os clientes de uma loja repetem em parte a mesma.',
      },
      {
        texto: 'O intervalo sai largo demais, porque as lojas diferem entre si',
        explicacao:
          'É o contrário. A diferença entre as lojas aumenta o erro de verdade, e a conta dos 1.000 independentes não a enxerga.',
      },
      {
        texto: 'O intervalo sai estreito demais; o certo é usar as médias das lojas',
        explicacao:
          'Correta. No projeto desta lição, o intervalo ingênuo acertou só 71% das vezes. As médias das lojas, ou o efeito do desenho, devolvem a largura certa.',
      },
      {
        texto: 'A média sai enviesada, e é preciso dar pesos às lojas',
        explicacao:
          'Todas as lojas tinham a mesma chance e o mesmo número de entrevistas, e a média está certa. O que está errado é a margem.',
      },
    ],
    correta: 2,
  },
  {
    id: 'am-q6',
    enunciado: html`
      <p>
        Quando a amostra estratificada mais reduz o erro, em comparação com a aleatória simples do mesmo tamanho?
      </p>
    `,
    alternativas: [
      {
        texto: 'Quando as médias dos estratos são bem diferentes',
        explicacao:
          'Correta. Na amostra simples, o acaso decide quantos vêm de cada estrato, e a média balança com isso. A estratificada fixa essas quantidades.',
      },
      {
        texto: 'Quando os estratos têm todos o mesmo tamanho',
        explicacao:
          'O tamanho não é o que importa. Com médias iguais nos estratos, estratificar não ajuda, tenham eles o tamanho que tiverem.',
      },
      {
        texto: 'Quando as pessoas de cada estrato são muito diferentes entre si',
        explicacao:
          'Essa variação fica dentro do estrato, e o sorteio continua sujeito a ela. Estratificar só tira a variação <em>entre</em> os estratos.',
      },
      {
        texto: 'Quando se sorteiam só alguns estratos e se entrevistam todos neles',
        explicacao:
          'Isso é uma amostra por conglomerados, que costuma aumentar o erro. Na estratificada, todos os estratos entram.',
      },
    ],
    correta: 0,
  },
  {
    id: 'am-q7',
    enunciado: html`<p>Para que serve o bootstrap?</p>`,
    alternativas: [
      {
        texto: 'Para aumentar a amostra, criando dados novos a partir dela',
        explicacao:
          'As reamostras só repetem os valores que já existem. Nenhuma informação nova aparece, e o intervalo não fica mais estreito por isso.',
      },
      {
        texto: 'Para corrigir uma amostra que não representa a população',
        explicacao:
          'O bootstrap trata a amostra como se fosse a população. Se ela é enviesada, todas as reamostras também são.',
      },
      {
        texto: 'Para medir a incerteza de uma estatística que não tem fórmula simples',
        explicacao:
          'Correta. Ele reamostra com reposição, recalcula a estatística milhares de vezes e vê quanto ela muda. Serve para medianas, percentis e AUC.',
      },
      {
        texto: 'Para garantir os 95% de cobertura com amostras muito pequenas',
        explicacao:
          'Com 10 valores, as reamostras repetem sempre os mesmos números, e o intervalo costuma sair estreito demais.',
      },
    ],
    correta: 2,
  },
  {
    id: 'am-q8',
    enunciado: html`
      <p>
        Com amostras de 5 valores de uma população normal, o intervalo média ± 1,96 × erro padrão acerta 87,8% das vezes,
        e não 95%. Como corrigi-lo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Trocar 1,96 por 2,776, o quantil da t com 4 graus de liberdade',
        explicacao:
          'Correta. Com 5 valores, o desvio estimado às vezes sai pequeno demais, e o quantil maior compensa. A cobertura volta a 95%.',
      },
      {
        texto: 'Trocar o desvio amostral pelo populacional, que divide por n',
        explicacao:
          'Dividir por n deixa o desvio ainda menor. O intervalo encolheria e acertaria menos vezes.',
      },
      {
        texto: 'Trocar 1,96 por 2,576, o quantil da normal para 99%',
        explicacao:
          'Melhora, mas por acaso: para n = 5 ainda é pouco, e para n = 100 seria demais. O quantil certo depende de n, e é a t que o dá.',
      },
      {
        texto: 'Sortear mais amostras de 5 valores, até a cobertura chegar a 95%',
        explicacao:
          'Mais amostras só medem melhor a cobertura. Ela continuaria perto de 88%, porque o intervalo é o mesmo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'am-q9',
    enunciado: html`
      <p>
        Em 500 exemplos de teste, o modelo A acertou 380 (76%) e o B, 385 (77%). O que se pode concluir?
      </p>
    `,
    alternativas: [
      {
        texto: 'O B é melhor: os dois fizeram o mesmo teste, e ele acertou mais',
        explicacao:
          'Ele foi melhor <em>nestes</em> 500 exemplos. Com outros 500, uma diferença de 5 acertos poderia facilmente mudar de lado.',
      },
      {
        texto: 'Nada seguro só com as duas acurácias',
        explicacao:
          'Correta. Cada uma tem margem de uns ±3,7 pontos. Para comparar os dois nos mesmos exemplos, use o teste de McNemar, que olha onde só um deles acertou.',
      },
      {
        texto: 'Os dois são iguais, porque os intervalos se sobrepõem',
        explicacao:
          'Não provar a diferença não é provar a igualdade. O B pode ser 1 ponto melhor, e este teste é pequeno demais para mostrar.',
      },
      {
        texto: 'O B é melhor com 95% de confiança, porque 77% está no intervalo do A',
        explicacao:
          'É ao contrário: se 77% está no intervalo do A, a acurácia verdadeira do A também pode ser 77%.',
      },
    ],
    correta: 1,
  },
  {
    id: 'am-q10',
    enunciado: html`<p>O que faz o <code>stratify=y</code> em <code>train_test_split</code>?</p>`,
    alternativas: [
      {
        texto: 'Deixa todas as classes com o mesmo número de exemplos',
        explicacao:
          'Isso seria balancear. O <code>stratify</code> mantém a proporção que os dados têm, mesmo que seja de 98% para 2%.',
      },
      {
        texto: 'Mantém a proporção de cada classe no treino e no teste',
        explicacao:
          'Correta. É uma amostra estratificada pela classe. Sem isso, uma classe rara pode quase sumir do teste por azar.',
      },
      {
        texto: 'Impede que exemplos do mesmo cliente fiquem no treino e no teste',
        explicacao:
          'Quem separa por grupo é o <code>GroupShuffleSplit</code>. O <code>stratify</code> só olha a classe.',
      },
      {
        texto: 'Separa o treino do teste pela ordem de <code>y</code>, sem sorteio',
        explicacao: 'O sorteio continua. Ele só é feito dentro de cada classe.',
      },
    ],
    correta: 1,
  },
  {
    id: 'am-q11',
    enunciado: html`
      <p>
        Por que uma cidade de 1 milhão de habitantes e um país de 200 milhões pedem quase a mesma amostra para uma margem
        de ±3 pontos?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque o erro padrão depende de n, e quase nada do tamanho da população',
        explicacao:
          'Correta. São cerca de 1.068 entrevistas nos dois casos. Para saber se a sopa está salgada, uma colher basta, na panela ou no caldeirão, se ela foi bem mexida.',
      },
      {
        texto: 'Porque as pessoas de um país se parecem mais que as de uma cidade',
        explicacao:
          'Se algo muda, é o contrário. E a conta nem precisa disso: ela já usa o pior caso, p = 0,5.',
      },
      {
        texto: 'Porque as pesquisas de um país são sempre estratificadas, e isso compensa o tamanho',
        explicacao:
          'Estratificar ajuda um pouco, mas a conta das 1.068 entrevistas é a da amostra aleatória simples. Nela não há o que compensar.',
      },
      {
        texto: 'Porque a correção de população finita reduz a amostra do país',
        explicacao:
          'Essa correção reduz a amostra das populações <em>pequenas</em>. Com 5.000 pessoas, bastariam 881 entrevistas; com milhões, ela não muda nada.',
      },
    ],
    correta: 0,
  },
];
