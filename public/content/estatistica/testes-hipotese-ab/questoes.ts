/*
 * Holds the topic's multiple-choice questions as plain data, with no calculation at run time. Each
 * question pairs a statement with four alternatives, and each alternative carries its own
 * explanation, so a wrong choice also gets a specific answer. Many wrong alternatives come from a
 * recognisable slip, such as forgetting to square the correlation or adding up probabilities, and
 * their explanations name that slip. Since the figures in the text were worked out beforehand,
 * changing a number in a statement means redoing the alternatives and explanations that depend on
 * it.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta is the position in alternativas, counted from 0: in th-q1 the value 1 points to the
 * second one. Reordering alternatives therefore requires changing it too, and the explanation that
 * opens with "Correta." must stay at that position. Texts may carry markup, so a literal "less
 * than" sign is written as an entity. Percentages attributed to the project, such as the 18.8% in
 * th-q11, are typed in and do not follow changes made there. In th-q15, 2.8² × 0.0995 ÷ 0.005²
 * gives about 31,200.
 */
export const questoes: Questao[] = [
  {
    id: 'th-q1',
    enunciado: html`<p>Um teste A/B terminou com p = 0,03. O que esse número diz?</p>`,
    alternativas: [
      {
        texto: 'A chance de as duas versões serem iguais é de 3%',
        explicacao:
          'Isso seria P(H0 | dados). O p-valor parte de H0 e não diz a chance dela. Para isso, é preciso o Teorema de Bayes e uma probabilidade inicial.',
      },
      {
        texto: 'Sem diferença real, só 3% dos testes dariam um resultado tão extremo',
        explicacao:
          'Correta. O p-valor supõe que as versões são iguais e conta com que frequência o acaso faria isto ou mais.',
      },
      {
        texto: 'A versão B converte 3% a mais que a versão A',
        explicacao:
          'O p-valor não mede o tamanho do efeito. Um ganho minúsculo pode ter p = 0,001 se a amostra for enorme. O tamanho está no intervalo da diferença.',
      },
      {
        texto: 'Se o teste for repetido, B vai ganhar em 97% das vezes',
        explicacao:
          'O p-valor não prevê a repetição. Com um efeito real do tamanho do observado e p = 0,03, um novo teste seria significativo em pouco mais da metade das vezes.',
      },
    ],
    correta: 1,
  },
  {
    id: 'th-q2',
    enunciado: html`
      <p>Um teste com 40 usuários por grupo terminou com p = 0,20. Qual é a conclusão certa?</p>
    `,
    alternativas: [
      {
        texto: 'As duas versões convertem o mesmo, e dá para encerrar o assunto',
        explicacao:
          'Não rejeitar H0 não prova H0. Com 40 usuários por grupo, até uma diferença enorme costuma passar despercebida.',
      },
      {
        texto: 'A versão nova tem 80% de chance de ser melhor',
        explicacao: '1 − p não é a chance de H1. O p-valor foi calculado supondo que não há diferença.',
      },
      {
        texto: 'A versão nova é pior, porque não passou no teste',
        explicacao: 'O teste não achou diferença nem para melhor nem para pior.',
      },
      {
        texto: 'Os dados não bastam para decidir, e talvez falte poder ao teste',
        explicacao:
          'Correta. O intervalo da diferença seria muito largo: caberiam nele uma perda, o zero e um bom ganho.',
      },
    ],
    correta: 3,
  },
  {
    id: 'th-q3',
    enunciado: html`
      <p>
        O botão novo não muda nada, mas o teste deu p = 0,02 e a empresa o lançou. Que erro foi esse, e qual é a chance de ele
        acontecer quando não há efeito?
      </p>
    `,
    alternativas: [
      {
        texto: 'Tipo I, com probabilidade α',
        explicacao:
          'Correta. É o falso positivo. Com α = 5%, acontece em 5% dos testes de novidades inúteis.',
      },
      {
        texto: 'Tipo II, com probabilidade β',
        explicacao:
          'O tipo II é o contrário: a novidade funciona e o teste não percebe. Ele só existe quando H0 é falsa.',
      },
      {
        texto: 'Tipo I, com probabilidade igual ao p-valor, 2%',
        explicacao:
          'O tipo está certo, mas a chance é a do limite escolhido antes do teste. Qualquer p abaixo de 0,05 teria levado ao mesmo lançamento.',
      },
      {
        texto: 'Tipo II, com probabilidade 1 − α',
        explicacao:
          '1 − α é a chance de acertar quando não há efeito. E o erro de ver o que não existe é o do tipo I.',
      },
    ],
    correta: 0,
  },
  {
    id: 'th-q4',
    enunciado: html`
      <p>
        Você planejou um teste para detectar um ganho de 2 pontos. O chefe agora quer detectar 1 ponto, com o mesmo α e o mesmo
        poder. O que acontece com a amostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Dobra, porque o efeito caiu pela metade',
        explicacao: 'A conta não é proporcional: o efeito entra ao quadrado no denominador.',
      },
      {
        texto: 'Fica igual, porque α e o poder não mudaram',
        explicacao:
          'São quatro coisas ligadas: efeito, variação, α e n. Com o mesmo α e o mesmo poder, mudar o efeito muda o n.',
      },
      {
        texto: 'Fica cerca de quatro vezes maior',
        explicacao:
          'Correta. O n é proporcional a 1 ÷ efeito². Com metade do efeito, o denominador é um quarto do que era.',
      },
      {
        texto: 'Cai pela metade, porque um efeito menor varia menos',
        explicacao:
          'A variação das conversões quase não muda. O que fica menor é o sinal, e um sinal menor pede mais dados.',
      },
    ],
    correta: 2,
  },
  {
    id: 'th-q5',
    enunciado: html`
      <p>
        Um gerente olha o painel todo dia, durante 5 dias, e encerra o teste assim que aparece p &lt; 0,05. O que isso faz com os
        falsos positivos?
      </p>
    `,
    alternativas: [
      {
        texto: 'Continuam em 5%, porque cada olhada usa o mesmo limite',
        explicacao:
          'Cada olhada sozinha tem 5% de chance de enganar. Mas basta uma das cinco passar do limite, e as chances se acumulam.',
      },
      {
        texto: 'Passam bem de 5%: com 5 olhadas, são cerca de 14%',
        explicacao:
          'Correta. Cada olhada dá mais uma chance ao acaso. Elas se parecem entre si, porque os dados se acumulam, e por isso não se chega a 1 − 0,95⁵ ≈ 23%.',
      },
      {
        texto: 'Caem para 1%, porque os 5% se dividem pelas 5 olhadas',
        explicacao:
          'Dividir α pelas olhadas é uma correção, que ele não fez. Usando p &lt; 0,05 todo dia, o erro sobe.',
      },
      {
        texto: 'Continuam em 5%, mas o teste perde poder por parar cedo',
        explicacao:
          'Parar no primeiro sinal até aumenta a chance de declarar um efeito, real ou não. O que se perde é o controle do falso positivo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'th-q6',
    enunciado: html`
      <p>
        Um experimento sem nenhum efeito real é avaliado em 20 métricas independentes, cada uma com α = 5%. Qual é a chance de pelo
        menos uma dar p &lt; 0,05?
      </p>
    `,
    alternativas: [
      {
        texto: '5%, a mesma de uma métrica só',
        explicacao: 'Esse é o erro de cada métrica. Aqui são vinte chances de ele acontecer.',
      },
      {
        texto: '36%',
        explicacao: 'Esse é 0,95²⁰, a chance de <em>nenhuma</em> dar p &lt; 0,05. Falta o 1 menos.',
      },
      {
        texto: '100%, porque 20 × 5% = 100%',
        explicacao:
          'Em média, uma das 20 dá p &lt; 0,05. Mas há experimentos com duas ou três e outros sem nenhuma: as chances não se somam assim.',
      },
      {
        texto: '64%',
        explicacao:
          'Correta. 1 − 0,95²⁰ ≈ 0,64. Por isso se escolhe antes uma métrica principal e se corrigem as outras.',
      },
    ],
    correta: 3,
  },
  {
    id: 'th-q7',
    enunciado: html`
      <p>
        Com 10 milhões de usuários por grupo, a conversão foi de 10,00% em A e 10,05% em B, com p = 0,0002. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ver quanto o ganho vale em dinheiro e se ele paga o custo da mudança',
        explicacao:
          'Correta. A diferença é real, mas pequena. O intervalo dela, traduzido em reais, diz se compensa.',
      },
      {
        texto: 'Lançar já, porque um p tão baixo indica um efeito grande',
        explicacao:
          'O p-valor mistura o tamanho do efeito com o da amostra. Aqui quem o empurra para baixo é a amostra.',
      },
      {
        texto: 'Descartar o teste, porque com tantos usuários tudo dá significativo',
        explicacao:
          'Sem efeito real, o teste ainda erra só em 5% das vezes, com qualquer n. A amostra grande serve para ver efeitos pequenos, e este existe.',
      },
      {
        texto: 'Repetir com menos usuários, para o p-valor ficar mais realista',
        explicacao:
          'Jogar dados fora só alarga o intervalo. O efeito continuaria o mesmo, visto com menos nitidez.',
      },
    ],
    correta: 0,
  },
  {
    id: 'th-q8',
    enunciado: html`<p>Para que serve o teste de permutação?</p>`,
    alternativas: [
      {
        texto: 'Para aumentar a amostra, criando usuários novos a partir dos que existem',
        explicacao:
          'Embaralhar não cria dados. Os valores são sempre os mesmos, e só o grupo de cada um muda.',
      },
      {
        texto: 'Para sortear quem vê A e quem vê B no começo do experimento',
        explicacao:
          'Esse é o sorteio do experimento, feito antes dos dados. A permutação vem depois e imita esse sorteio.',
      },
      {
        texto: 'Para obter o p-valor embaralhando os grupos, sem usar uma curva teórica',
        explicacao:
          'Correta. Se o grupo não importa, os rótulos A e B são trocáveis. Os embaralhamentos mostram o que o acaso faz com aqueles dados.',
      },
      {
        texto: 'Para obter o intervalo de confiança, sorteando os valores com reposição',
        explicacao: 'Esse é o bootstrap. Na permutação, cada valor aparece uma vez só, em um dos grupos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'th-q9',
    enunciado: html`
      <p>
        Dois classificadores passaram pelos mesmos 1.000 exemplos. Em 40 deles só o antigo acertou, e em 70 só o novo. Como saber
        se a diferença é real?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com o teste z de duas proporções, com 1.000 exemplos em cada grupo',
        explicacao:
          'Ele supõe dois grupos separados. Aqui os exemplos são os mesmos, e ignorar isso costuma esconder diferenças reais.',
      },
      {
        texto: 'Com o teste de McNemar: χ² = (40 − 70)² ÷ 110 ≈ 8,18 e p ≈ 0,004',
        explicacao:
          'Correta. Só os exemplos em que os dois discordam dizem qual é o melhor. Se fossem iguais, 40 contra 70 seria raro.',
      },
      {
        texto: 'Olhando as acurácias: o novo acertou 30 a mais, e isso basta',
        explicacao:
          'Com outros 1.000 exemplos, a diferença seria outra. O teste diz se 30 acertos cabem no acaso.',
      },
      {
        texto: 'Com o teste t de Welch nas probabilidades previstas',
        explicacao:
          'As probabilidades dizem quão seguro cada modelo está, e não se ele acerta. E o Welch também supõe grupos separados.',
      },
    ],
    correta: 1,
  },
  {
    id: 'th-q10',
    enunciado: html`
      <p>
        O botão novo teve 12% mais cliques nos 3 primeiros dias. Na terceira semana, a diferença tinha sumido. Qual é a explicação
        mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'Falta de poder: com mais usuários, a diferença voltaria',
        explicacao:
          'Na terceira semana há mais dados acumulados que no terceiro dia. Falta de poder não faz um efeito encolher.',
      },
      {
        texto: 'SRM: o sorteio pôs mais gente num dos grupos',
        explicacao:
          'O SRM aparece na contagem de usuários de cada grupo. Ele não explica um efeito que passa com o tempo.',
      },
      {
        texto: 'Regressão à média: todo teste começa com um efeito alto',
        explicacao:
          'Testes encerrados no primeiro sinal exageram o efeito. Mas um teste que segue até o fim pode começar alto ou baixo.',
      },
      {
        texto: 'Efeito novidade: o que é novo atrai cliques até todos se acostumarem',
        explicacao:
          'Correta. Deixe o teste no ar por semanas inteiras e olhe o efeito semana a semana. O que interessa é o que fica.',
      },
    ],
    correta: 3,
  },
  {
    id: 'th-q11',
    enunciado: html`
      <p>
        Num teste A/A, em que as duas versões são iguais, você olha o resultado uma vez por dia durante 10 dias e para no primeiro
        |z| &gt; 1,96. Em que fração dos testes vai declarar uma diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'Em cerca de 19%',
        explicacao:
          'Correta. No projeto, foram 18,8% de 3.000 testes. Quem quer olhar todo dia precisa de um limite mais alto, como o de Pocock: 2,56 para 10 olhadas.',
      },
      {
        texto: 'Em cerca de 5%',
        explicacao: 'É o que acontece quando se olha uma vez só, no dia marcado.',
      },
      {
        texto: 'Em cerca de 40%',
        explicacao:
          'Seria 1 − 0,95¹⁰, se cada dia fosse um teste novo. Os dados se acumulam, e o z de hoje se parece com o de ontem.',
      },
      {
        texto: 'Em cerca de 50%',
        explicacao:
          'Seria 10 × 5%. As chances não se somam, porque um mesmo teste passa do limite em vários dias.',
      },
    ],
    correta: 0,
  },
  {
    id: 'th-q12',
    enunciado: html`
      <p>
        O sorteio foi por usuário, mas a conversão foi analisada por sessão, com um teste de proporções comum. Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nenhum: há mais sessões que usuários, e o teste ganha poder de graça',
        explicacao:
          'Dez sessões da mesma pessoa não valem dez pessoas. O poder extra é ilusão, e vem junto com falsos positivos.',
      },
      {
        texto: 'A taxa por sessão sai sempre menor que a taxa por usuário, e o efeito some',
        explicacao:
          'A taxa muda de significado, mas muda igual nos dois grupos. O que estraga o teste é o erro padrão.',
      },
      {
        texto: 'O erro padrão sai pequeno demais, e os falsos positivos aumentam',
        explicacao:
          'Correta. As sessões de um usuário se parecem. No projeto, 21% dos testes A/A deram significativos. O método delta, que mede a variação entre usuários, volta para perto de 5%.',
      },
      {
        texto: 'O erro padrão sai grande demais, e o teste perde efeitos reais',
        explicacao:
          'É o contrário: contar sessões como pessoas faz a amostra parecer maior, e o erro padrão encolhe.',
      },
    ],
    correta: 2,
  },
  {
    id: 'th-q13',
    enunciado: html`
      <p>
        A receita de cada cliente tem correlação de 0,79 com o que ele gastou no mês anterior. Quanto da variância sobra depois do
        CUPED?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 62%',
        explicacao: 'Isso é 0,79², a parte que o CUPED <em>elimina</em>.',
      },
      {
        texto: 'Cerca de 38%',
        explicacao:
          'Correta. Sobra 1 − 0,79² = 0,376. O teste precisa de 38% dos usuários para ter a mesma precisão.',
      },
      {
        texto: 'Cerca de 21%',
        explicacao: 'Isso é 1 − 0,79. A correlação entra ao quadrado.',
      },
      {
        texto: 'Cerca de 61%',
        explicacao: 'Essa é a largura do intervalo que sobra, √0,376. A variância é o quadrado dela.',
      },
    ],
    correta: 1,
  },
  {
    id: 'th-q14',
    enunciado: html`
      <p>
        Um teste com 200.000 usuários, planejado meio a meio, terminou com 101.200 em A e 98.800 em B. B converteu mais, com p =
        0,01. O que fazer primeiro?
      </p>
    `,
    alternativas: [
      {
        texto: 'Lançar B: o teste z aceita grupos de tamanhos diferentes',
        explicacao:
          'A fórmula aceita. O problema é por que os tamanhos diferem: se B perdeu um tipo de usuário, os grupos não se comparam mais.',
      },
      {
        texto: 'Descartar ao acaso 2.400 usuários de A, para igualar os grupos',
        explicacao:
          'Isso iguala a contagem e mantém o defeito. Os usuários que faltam em B continuam faltando.',
      },
      {
        texto: 'Seguir em frente: 50,6% contra 49,4% é uma diferença normal de sorteio',
        explicacao:
          'Em 200 usuários, seria. Em 200.000, um sorteio honesto quase nunca se afasta tanto da metade.',
      },
      {
        texto: 'Descobrir por que a divisão saiu torta, antes de ler qualquer resultado',
        explicacao:
          'Correta. É um SRM: o acaso daria uma divisão assim em 8 de cada 100 milhões de testes (p = 8 × 10⁻⁸). Algo quebrou no sorteio ou no registro.',
      },
    ],
    correta: 3,
  },
  {
    id: 'th-q15',
    enunciado: html`
      <p>
        A conversão de hoje é 5%. Quantos usuários por grupo são precisos para detectar 5,5%, com α = 5% e poder de 80%?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 31 mil',
        explicacao:
          'Correta. (1,96 + 0,84)² × (0,0475 + 0,052) ÷ 0,005² ≈ 31.200. O ganho parece grande, 10% a mais de vendas, mas é só meio ponto.',
      },
      {
        texto: 'Cerca de 3 mil',
        explicacao:
          'Com 3 mil por grupo, o erro padrão da diferença é maior que o próprio efeito. O poder ficaria perto de 14%.',
      },
      {
        texto: 'Cerca de 1.500',
        explicacao:
          'Isso dá para detectar um salto de 5% para quase 7,5%. Meio ponto é um sinal cinco vezes menor.',
      },
      {
        texto: 'Cerca de 310 mil',
        explicacao:
          'Com tanta gente, o teste detectaria um ganho de 0,16 ponto. Para meio ponto, um décimo disso basta.',
      },
    ],
    correta: 0,
  },
];
