/*
 * Holds the quiz for the association-rules lesson as plain data: twelve questions in Portuguese
 * that go from support, confidence and lift to pruning, chance findings, seasonality and choosing
 * rules by volume. Each question pairs a marked-up statement with four alternatives, and each
 * alternative carries its own explanation, so a wrong pick can be answered by naming the slip
 * behind it. A zero-based index marks the right one. Nothing is computed here: the project figures
 * quoted in the later questions, such as 1.830 pairs or lift 33, are typed into the text, while
 * the lesson in teoria.ts takes its project figures from medidas.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * Reordering alternatives means updating correta, which is a position counted from 0; the
 * explanation at that position is the one opening with "Correta." Wrong numbers come from specific
 * mistakes, so they change along with the statement. In ra-q3 the answer is 0.40 ÷ 0.25 = 1.6,
 * while 0.25 ÷ 0.40 = 0.625 and 0.40 × 0.25 = 0.10 are the distractors. ra-q2, ra-q3 and ra-q11
 * share one bakery: 20 ÷ 50 = 0.40 feeds the lift question, and 0.2 − 0.5 × 0.25 = 0.075 gives the
 * leverage. Statements pass through html, but texto and explicacao are ordinary strings without
 * tags.
 */
export const questoes: Questao[] = [
  {
    id: 'ra-q1',
    enunciado: html`
      <p>Em 200 cupons de uma farmácia, 30 têm xampu e condicionador juntos. Qual é o suporte da regra xampu → condicionador?</p>
    `,
    alternativas: [
      {
        texto: '0,15',
        explicacao: 'Correta. O suporte é a fração de todas as cestas que têm os dois itens: 30 ÷ 200.',
      },
      {
        texto: '30',
        explicacao: 'Essa é a contagem. O suporte é uma proporção: falta dividir pelos 200 cupons.',
      },
      {
        texto: '0,30',
        explicacao: 'Seriam 30 cupons em 100. Como são 200, a fração é a metade disso.',
      },
      {
        texto: 'Depende de quantos cupons têm xampu',
        explicacao:
          'É a confiança que precisa desse número. O suporte só usa os cupons com os dois itens e o total.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ra-q2',
    enunciado: html`
      <p>Uma padaria fez 100 vendas. Em 50 havia pão, e em 20, pão e manteiga. Qual é a confiança de pão → manteiga?</p>
    `,
    alternativas: [
      {
        texto: '0,20',
        explicacao:
          'Esse é o suporte da regra, que divide por todas as vendas. A confiança divide só pelas que têm pão.',
      },
      {
        texto: '0,40',
        explicacao: 'Correta. São 0,20 ÷ 0,50: das 50 vendas com pão, 20 têm manteiga.',
      },
      {
        texto: '0,50',
        explicacao: 'Esse é o suporte do pão. Ele é o denominador da conta, e não o resultado.',
      },
      {
        texto: '2,50',
        explicacao: 'A divisão está invertida, 50 ÷ 20. A confiança é uma probabilidade e nunca passa de 1.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra-q3',
    enunciado: html`
      <p>A regra pão → manteiga tem confiança 0,40, e a manteiga está em 25% das vendas. Qual é o lift, e o que ele diz?</p>
    `,
    alternativas: [
      {
        texto: '0,625: quem leva pão leva menos manteiga que a média',
        explicacao:
          'A divisão está invertida. A confiança fica em cima: 40% entre os que levam pão, contra 25% no geral.',
      },
      {
        texto: '1,6: quem leva pão leva mais manteiga que a média',
        explicacao:
          'Correta. 0,40 ÷ 0,25 = 1,6. A associação é positiva: a chance é 60% maior que a de um cliente qualquer.',
      },
      {
        texto: '1,6: comprar pão faz o cliente comprar mais manteiga',
        explicacao:
          'O valor está certo, mas o lift não mostra causa. Ele é o mesmo para manteiga → pão, e os dois podem vir só do hábito de tomar café da manhã.',
      },
      {
        texto: '0,10: uma venda em cada dez tem pão e manteiga',
        explicacao:
          'Esse é o produto 0,40 × 0,25, que não mede nada. O lift divide a confiança pelo suporte da manteiga.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra-q4',
    enunciado: html`<p>Num supermercado, a regra manteiga → margarina tem lift 0,7, medido em milhares de vendas. O que isso quer dizer?</p>`,
    alternativas: [
      {
        texto: 'Os dois produtos são comprados de forma independente',
        explicacao:
          'Na independência, o lift fica perto de 1. Com 0,7, eles saem juntos 30% menos que o esperado.',
      },
      {
        texto: 'Quem leva manteiga leva menos margarina que o cliente médio',
        explicacao:
          'Correta. Lift abaixo de 1 é associação negativa, comum entre produtos que se substituem.',
      },
      {
        texto: 'De quem leva manteiga, 70% também levam margarina',
        explicacao:
          'Isso seria uma confiança de 0,7. O lift é a confiança dividida pelo suporte da margarina.',
      },
      {
        texto: 'Manteiga e margarina saem juntas em 70% das vendas',
        explicacao: 'Isso seria um suporte de 0,7. O lift não é uma fração das vendas, e pode passar de 1.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra-q5',
    enunciado: html`<p>Que propriedade deixa o Apriori descartar candidatos sem contá-los?</p>`,
    alternativas: [
      {
        texto: 'Todo subconjunto de um conjunto frequente é frequente',
        explicacao:
          'Correta. Acrescentar um item só mantém ou diminui o suporte. Se um subconjunto não é frequente, o candidato também não pode ser.',
      },
      {
        texto: 'Todo conjunto que contém um item frequente é frequente',
        explicacao:
          'O pão é frequente, e pão com caviar, não. O que passa para os conjuntos maiores é a raridade.',
      },
      {
        texto: 'Dois itens frequentes sempre formam um par frequente',
        explicacao:
          'Eles formam um candidato, que ainda precisa ser contado. Dois itens populares podem quase nunca sair juntos.',
      },
      {
        texto: 'O lift de um conjunto só cai quando ele ganha mais um item',
        explicacao:
          'Quem nunca sobe é o suporte. O lift pode subir ou descer, e por isso não serve para essa poda.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ra-q6',
    enunciado: html`
      <p>A regra fralda → sacola tem 95% de confiança. A sacola aparece em 96% de todas as compras. O que se conclui?</p>
    `,
    alternativas: [
      {
        texto: 'A associação é forte, porque a regra acerta 95% das vezes',
        explicacao:
          'Quem aposta na sacola sem olhar a cesta acerta 96% das vezes. Saber da fralda não melhorou o palpite.',
      },
      {
        texto: 'Praticamente não há associação: o lift é cerca de 0,99',
        explicacao: 'Correta. 0,95 ÷ 0,96 ≈ 0,99. A confiança é alta só porque quase todo mundo leva sacola.',
      },
      {
        texto: 'A regra inversa, sacola → fralda, também tem 95% de confiança',
        explicacao:
          'A confiança não é simétrica. A da regra inversa fica perto da fração de todas as compras que têm fralda.',
      },
      {
        texto: 'Fralda e sacola saem juntas em 95% de todas as compras',
        explicacao:
          'Os 95% valem só para as compras com fralda. A fração de todas as compras é o suporte, que não foi dado.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra-q7',
    enunciado: html`<p>A regra cerveja → carvão tem lift 3 e um bom suporte. O que o gerente deve fazer com ela?</p>`,
    alternativas: [
      {
        texto: 'Baixar o preço da cerveja, porque isso vai triplicar as vendas de carvão',
        explicacao:
          'O lift descreve as compras como são hoje. Quem passar a levar cerveja por causa do desconto pode nem ter churrasqueira.',
      },
      {
        texto: 'Experimentar um combo em lojas sorteadas e comparar com as outras',
        explicacao:
          'Correta. A regra é uma hipótese, não uma causa. Um teste A/B ou um piloto mede se o combo, ou pôr os dois lado a lado, vende mais.',
      },
      {
        texto: 'Lançar o combo na rede toda, porque um lift tão alto já prova o efeito',
        explicacao:
          'Nenhum lift prova o efeito de um combo. Ele pode só dar desconto a quem já levaria os dois para o churrasco.',
      },
      {
        texto: 'Ignorá-la, porque uma associação sem causa provada não tem utilidade',
        explicacao: 'Ela é útil: entre milhares de combos possíveis, aponta um que vale a pena testar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra-q8',
    enunciado: html`
      <p>
        No projeto, a regra de maior lift é salmão defumado → trufa, com 33. Os dois produtos são raros e saíram juntos em uma das
        12 mil vendas. Como ler esse resultado?
      </p>
    `,
    alternativas: [
      {
        texto: 'É a associação mais segura da loja, já que nenhuma outra tem lift maior',
        explicacao:
          'O lift não diz quanta evidência há por trás dele. Sem aquela única venda, ele cairia de 33 para 0.',
      },
      {
        texto: 'Tem tudo para ser coincidência: faltam um piso de contagem e um teste contra o acaso',
        explicacao:
          'Correta. O esperado era 0,03 venda com os dois, e uma só já dá lift 33. Entre tantos pares, é comum isso acontecer com algum.',
      },
      {
        texto: 'É erro de conta, porque o lift não pode passar de 1 com um suporte tão baixo',
        explicacao:
          'É o contrário: quanto mais raros os itens, menor o denominador, e mais alto o lift pode chegar.',
      },
      {
        texto: 'É um nicho confirmado: 33% dos que levam salmão também levam trufa',
        explicacao:
          'O 33 é uma razão, não uma porcentagem. A confiança é de 1 em 20 vendas com salmão, ou 5%.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra-q9',
    enunciado: html`
      <p>
        Você embaralha a coluna de cada produto, desfazendo toda relação entre eles. Ainda assim, 34 dos 1.830 pares têm lift acima
        de 2 e pelo menos 3 vendas conjuntas. O que isso mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que essas 34 regras são as mais fortes, pois resistiram até ao embaralhamento',
        explicacao:
          'Elas não resistiram a nada: nasceram do sorteio. Outro embaralhamento daria outras regras.',
      },
      {
        texto: 'Que o acaso cria regras, e é preciso testá-las corrigindo pelo número de pares',
        explicacao:
          'Correta. Com Bonferroni, nenhuma regra das cestas embaralhadas sobreviveu, enquanto 92 passaram nas cestas reais.',
      },
      {
        texto: 'Que o embaralhamento falhou, pois sem relação todo lift seria exatamente 1',
        explicacao:
          'Sem relação, o lift é 1 em média. Numa amostra ele oscila, e oscila muito nos produtos pouco vendidos.',
      },
      {
        texto: 'Que basta trocar o filtro do lift por p < 0,05, par a par, para zerar as falsas',
        explicacao:
          'Cada teste tem a sua chance de alarme falso, e são 1.830. Sem correção, 66 pares embaralhados passaram.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra-q10',
    enunciado: html`
      <p>
        Panetone → picanha tem lift 1,76 no ano. Só em dezembro, o lift é 0,95. Nos outros onze meses, também. Qual é a explicação?
      </p>
    `,
    alternativas: [
      {
        texto: 'Há um erro: o lift do ano tem que ficar entre os dos dois períodos',
        explicacao:
          'O lift do total não é uma média dos lifts das partes. Juntar períodos com vendas muito diferentes pode criar uma associação.',
      },
      {
        texto: 'Os dois vendem mais em dezembro, e a época explica a associação',
        explicacao:
          'Correta. É o paradoxo de Simpson. A cesta com panetone é quase sempre de dezembro, quando todo mundo compra mais picanha.',
      },
      {
        texto: 'O panetone puxa a picanha, mas só se percebe com os dados do ano todo',
        explicacao:
          'Quase todo panetone é vendido em dezembro. Se ele puxasse a picanha, é lá que o lift alto teria de aparecer.',
      },
      {
        texto: 'Os dois são substitutos, já que o lift fica abaixo de 1 nos dois períodos',
        explicacao:
          'Com poucas dezenas de vendas conjuntas, 0,95 não se distingue de 1. E isso não explicaria o 1,76.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ra-q11',
    enunciado: html`
      <p>Com P(pão) = 0,5, P(manteiga) = 0,25 e P(pão e manteiga) = 0,2, qual é o leverage de pão → manteiga?</p>
    `,
    alternativas: [
      {
        texto: '0,075',
        explicacao:
          'Correta. 0,2 − 0,5 × 0,25 = 0,075. São 7,5 vendas conjuntas a mais que o acaso, a cada 100.',
      },
      {
        texto: '1,6',
        explicacao: 'Esse é o lift, que divide o observado pelo esperado. O leverage subtrai.',
      },
      { texto: '0,4', explicacao: 'Essa é a confiança, 0,2 ÷ 0,5. Ela não compara nada com o acaso.' },
      {
        texto: '0,125',
        explicacao:
          'Essa é a fração de vendas conjuntas esperada na independência, 0,5 × 0,25. Falta tirá-la dos 0,2 observados.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ra-q12',
    enunciado: html`
      <p>
        Entre as regras significativas, você quer pôr em destaque aquelas em que a associação responde pelo maior número de vendas.
        Por qual medida ordenar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pelo lift, que mede a força da associação',
        explicacao:
          'Força não é volume. No projeto, os três pares de maior lift somam 843 vendas conjuntas a mais, contra 2.088 dos três de maior volume extra.',
      },
      {
        texto: 'Pelo leverage vezes o número de vendas',
        explicacao:
          'Correta. Esse é o volume extra: as vendas conjuntas além das que o acaso daria. Depois, um teste A/B mede o ganho do combo.',
      },
      {
        texto: 'Pela confiança, que é a taxa de acerto da regra',
        explicacao:
          'Uma taxa não diz quantas vendas há por trás dela, e a confiança sobe sozinha quando B é popular.',
      },
      {
        texto: 'Pelo suporte, que conta as vendas com os dois itens',
        explicacao:
          'O suporte inclui as vendas em que os dois cairiam juntos de qualquer jeito. É preciso descontar as que o acaso explica.',
      },
    ],
    correta: 1,
  },
];
