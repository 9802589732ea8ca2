/*
 * Supplies the multiple-choice questions of the topic, going from selection bias and Simpson's
 * paradox through controls, propensity weights and difference in differences to uplift,
 * discontinuity and A/B tests. Each statement passes through html, while alternatives and
 * explanations are ordinary strings. Every alternative has its own explanation, so a wrong choice
 * is answered with the reason it fails. Several figures repeat those of other files, such as the
 * store averages 520, 548, 380 and 395, and must change together with them.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta is a zero-based position in alternativas: in ic-q7 the value 2 picks the third
 * option, +13, since (548 − 520) − (395 − 380) = 13. Reordering or inserting alternatives
 * therefore means updating it. The right option's explanation is also the one that opens with
 * "Correta.", a second mark that has to move along with the index. Wrong options often hold a
 * plausible slip, such as +43 from adding the two growths. In ic-q5, the weight of 20 is 1 ÷ 0.05,
 * so score and weight must be edited as a pair.
 */
export const questoes: Questao[] = [
  {
    id: 'ic-q1',
    enunciado: html`
      <p>
        Quem aderiu ao programa de fidelidade gasta R$&nbsp;64 a mais por mês do que quem não aderiu. Por que esse não é o
        efeito do programa?
      </p>
    `,
    alternativas: [
      {
        texto: 'A amostra é pequena, e com mais clientes a diferença chegaria ao efeito verdadeiro',
        explicacao:
          'Mais clientes diminuem o acaso, não o viés. Com um milhão deles, a diferença continuaria perto de R$ 64.',
      },
      {
        texto: 'Os clientes mais engajados aderem mais e já gastariam mais sem o programa',
        explicacao:
          'Correta. É o viés de seleção: os dois grupos já eram diferentes antes, e a comparação soma essa diferença ao efeito.',
      },
      {
        texto: 'A média é puxada por poucos clientes, e a mediana daria o efeito do programa',
        explicacao:
          'A mediana resiste a valores extremos, mas compara os mesmos dois grupos. Quem aderiu continua sendo mais engajado.',
      },
      {
        texto: 'Falta um teste de hipótese para saber se a diferença é significativa',
        explicacao:
          'O teste diria que a diferença existe, e ela existe. Ele não diz de onde ela vem: do programa ou de quem aderiu.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ic-q2',
    enunciado: html`
      <p>
        O tratamento A vence o B nas pedras pequenas e também nas grandes. No total, perde. O A foi usado quase sempre nas
        grandes, que são mais difíceis. Que comparação responde qual tratamento é melhor?
      </p>
    `,
    alternativas: [
      {
        texto: 'A do total, porque usa todos os pacientes de uma vez',
        explicacao:
          'O total usa todos, mas compara pacientes difíceis com fáceis. O A perde nele porque recebeu os casos piores.',
      },
      {
        texto: 'A ajustada, que compara dentro de cada tamanho de pedra',
        explicacao:
          'Correta. O tamanho da pedra pesa na escolha do tratamento e na cura. É um confundidor, e dentro de cada grupo ele não atrapalha.',
      },
      {
        texto: 'A do grupo com mais pacientes, porque tem o menor erro padrão',
        explicacao:
          'Ela vale só para as pedras daquele tamanho e joga fora metade dos dados. O problema aqui não é a precisão.',
      },
      {
        texto: 'Nenhuma: se os grupos e o total discordam, os dados têm um erro',
        explicacao:
          'Não há erro nenhum. As duas contas estão certas e respondem a perguntas diferentes. É o paradoxo de Simpson.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ic-q3',
    enunciado: html`
      <p>
        Depois do programa, vira VIP quem gasta muito ou quem aderiu e foi sorteado. Para medir o efeito do programa no
        gasto, a coluna <code>vip</code> deve entrar na regressão?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sim, porque os VIPs gastam mais, e isso precisa ser descontado',
        explicacao:
          'Eles gastam mais porque gastar muito é uma das portas para virar VIP. Descontar uma consequência do gasto estraga a conta.',
      },
      {
        texto: 'Sim, porque quanto mais variáveis de controle, menor o viés',
        explicacao:
          'Só diminui o viés controlar o que vem antes do tratamento e confunde. Uma variável que vem depois pode criar viés.',
      },
      {
        texto: 'Não, porque o VIP é consequência da adesão e do gasto: é um colisor',
        explicacao:
          'Correta. Controlá-lo cria uma associação falsa entre as duas causas. No projeto, a estimativa caiu de R$ 20 para R$ 12.',
      },
      {
        texto: 'Não, porque ela só tem os valores 0 e 1, e a regressão pede números contínuos',
        explicacao: 'Colunas de 0 e 1 entram sem problema numa regressão. A própria adesão é uma delas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ic-q4',
    enunciado: html`
      <p>
        O programa distribui cupons, e os cupons aumentam o gasto. Você quer o efeito total do programa. Deve controlar o uso
        de cupons?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sim, porque o cupom também aumenta o gasto e confunde a comparação',
        explicacao:
          'Para confundir, ele teria que causar a adesão. Aqui é o contrário: o programa é que distribui os cupons.',
      },
      {
        texto: 'Não, porque o cupom é um dos caminhos por que o programa funciona',
        explicacao:
          'Correta. O cupom é um mediador. Controlá-lo tira da estimativa a parte do efeito que passa por ele.',
      },
      {
        texto: 'Sim, mas só entre quem aderiu, porque os outros não recebem cupons',
        explicacao:
          'Ainda seria descontar uma parte do que o programa faz. O efeito total inclui o que vem pelos cupons.',
      },
      {
        texto: 'Não, porque o cupom é um colisor, causado pelo programa e pelo gasto',
        explicacao:
          'A seta entre cupom e gasto vai no outro sentido: o cupom aumenta o gasto. Não controlar está certo, mas por outro motivo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ic-q5',
    enunciado: html`
      <p>
        Na ponderação pelo inverso da propensão, um cliente tratado com escore 0,05 pesa 20. O que um peso assim indica?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que o modelo do escore errou, porque deu 5% a quem foi tratado',
        explicacao:
          'Um escore de 5% não diz "não vai aderir". De cada 100 clientes assim, uns 5 aderem, e este é um deles.',
      },
      {
        texto: 'Que o tratamento funcionou 20 vezes melhor nesse cliente',
        explicacao: 'O peso vem só da chance de ser tratado. O resultado do cliente não entra nele.',
      },
      {
        texto: 'Que há pouca sobreposição ali, e a estimativa depende de poucos clientes',
        explicacao:
          'Correta. Quase ninguém parecido com ele foi tratado. Com pesos assim, a estimativa fica instável. Aparar o escore reduz a oscilação, mas cria um pequeno viés.',
      },
      {
        texto: 'Que ele é um valor atípico no gasto e deve ser retirado dos dados',
        explicacao:
          'O gasto dele pode ser comum. Raro é um cliente com aquelas características ter sido tratado.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ic-q6',
    enunciado: html`
      <p>Que suposição da regressão e do escore de propensão os dados não conseguem confirmar?</p>
    `,
    alternativas: [
      {
        texto: 'A de que há tratados e não tratados em todas as faixas do escore',
        explicacao:
          'Essa é a sobreposição, e ela se confere: basta olhar o escore dos dois grupos e o tamanho dos pesos.',
      },
      {
        texto: 'A de que nenhum confundidor ficou de fora das variáveis medidas',
        explicacao:
          'Correta. O que não foi medido não aparece nos dados. Defende-se essa suposição sabendo como o tratamento foi decidido.',
      },
      {
        texto: 'A de que os tratados eram diferentes dos outros antes do tratamento',
        explicacao:
          'Isso não é uma suposição do método, é o problema que ele resolve. E dá para ver, comparando as médias dos grupos.',
      },
      {
        texto: 'A de que a relação entre o confundidor e o resultado é uma reta',
        explicacao:
          'Só a regressão linear supõe isso, e um gráfico dos resíduos mostra se a relação é curva.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ic-q7',
    enunciado: html`
      <p>
        As lojas que adotaram o layout novo foram de 520 para 548 vendas por semana. As outras foram de 380 para 395. Qual é a
        estimativa da diferença em diferenças?
      </p>
    `,
    alternativas: [
      {
        texto: '+28, o que cresceram as lojas que adotaram',
        explicacao: 'As outras também cresceram, 15, sem layout novo. Esse crescimento não é efeito dele.',
      },
      {
        texto: '+153, a distância entre os dois grupos depois da mudança',
        explicacao:
          '548 − 395 = 153, mas 140 dessa distância já existiam antes: as lojas que adotaram são maiores.',
      },
      {
        texto: '+13, o que umas cresceram a mais do que as outras',
        explicacao: 'Correta. (548 − 520) − (395 − 380) = 28 − 15 = 13.',
      },
      {
        texto: '+43, a soma do que os dois grupos cresceram',
        explicacao:
          '28 + 15 = 43 junta os crescimentos. O das outras lojas tem que ser descontado, não somado.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ic-q8',
    enunciado: html`
      <p>
        A diferença em diferenças supõe tendências paralelas. Não dá para provar isso, mas dá para testar em parte. Como?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com um placebo: fingir uma mudança no período anterior',
        explicacao:
          'Correta. Antes da mudança não há efeito. Se a conta achar um efeito claro, os grupos já andavam em ritmos diferentes.',
      },
      {
        texto: 'Vendo se os dois grupos tinham médias iguais antes da mudança',
        explicacao:
          'As médias podem ser bem diferentes, e a primeira diferença desconta isso. O que precisa ser igual é o ritmo.',
      },
      {
        texto: 'Vendo se os dois grupos cresceram igual depois da mudança',
        explicacao:
          'Depois da mudança, um efeito verdadeiro os separa. Se crescessem igual, a estimativa seria zero.',
      },
      {
        texto: 'Com um teste t entre as vendas dos dois grupos no período todo',
        explicacao:
          'Ele mistura o tamanho das lojas, a tendência e o efeito. Nada diz sobre o ritmo de cada grupo antes da mudança.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ic-q9',
    enunciado: html`
      <p>
        Um modelo ordena os clientes pela chance de cancelar. A empresa quer dar desconto aos primeiros da lista. É a melhor
        escolha?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sim, se o modelo tiver uma AUC alta em dados novos',
        explicacao:
          'A AUC diz se ele prevê bem quem cancela. Um modelo perfeito nisso ainda não diria quem fica por causa do desconto.',
      },
      {
        texto: 'Não necessariamente: quem mais cancela pode não ser quem o desconto segura',
        explicacao:
          'Correta. Parte deles vai embora com ou sem desconto. Quem a ação muda é a pergunta dos modelos de uplift.',
      },
      {
        texto: 'Sim, porque são eles os que mais têm a perder sem o desconto',
        explicacao:
          'Um risco alto não quer dizer que o desconto o diminua. Quem se mudou de cidade cancela de qualquer jeito.',
      },
      {
        texto: 'Não: o desconto deve ir para os clientes com a menor chance de cancelar',
        explicacao: 'Esses ficariam sem desconto nenhum, e quase todo o dinheiro seria perdido.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ic-q10',
    enunciado: html`
      <p>
        Um banco só dá crédito a quem tem pontuação de 700 ou mais. Que método aproveita essa regra para medir o efeito do
        crédito?
      </p>
    `,
    alternativas: [
      {
        texto: 'O escore de propensão, com a pontuação como escore',
        explicacao:
          'Faltaria sobreposição: abaixo de 700 ninguém recebe, e acima todos recebem. Nenhum cliente teria par do outro lado.',
      },
      {
        texto: 'A regressão descontínua, que compara os vizinhos do corte',
        explicacao: 'Correta. Quem tem 699 e quem tem 701 são quase iguais, e só um deles recebeu o crédito.',
      },
      {
        texto: 'A diferença em diferenças, com o corte de 700 no lugar da data da mudança',
        explicacao:
          'Ela precisa dos mesmos grupos antes e depois de um momento. Um corte na pontuação não é um momento.',
      },
      {
        texto: 'O controle sintético, que combina clientes recusados para imitar os aprovados',
        explicacao:
          'Ele serve quando uma única unidade é tratada, como uma cidade, e se conhece a trajetória dela antes.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ic-q11',
    enunciado: html`<p>Por que um teste A/B bem feito dispensa os ajustes desta lição?</p>`,
    alternativas: [
      {
        texto: 'Porque usa mais usuários, e com muitos dados o viés desaparece',
        explicacao:
          'O viés de seleção não diminui com mais dados. E um teste A/B pequeno também não tem esse viés, só menos precisão.',
      },
      {
        texto: 'Porque o teste de hipótese já desconta os confundidores no p-valor',
        explicacao:
          'O p-valor só trata do acaso. Com grupos que se escolheram sozinhos, ele seria pequeno e a conclusão, errada.',
      },
      {
        texto: 'Porque o sorteio deixa os grupos parecidos em tudo, até no que não foi medido',
        explicacao:
          'Correta. Isso vale em média: o que sobra de diferença é acaso, e o intervalo de confiança já conta com ele.',
      },
      {
        texto: 'Porque nele todos os confundidores são medidos antes de começar',
        explicacao:
          'Não é preciso medir nenhum. O sorteio não olha para o cliente, e por isso nada nele decide o grupo.',
      },
    ],
    correta: 2,
  },
];
