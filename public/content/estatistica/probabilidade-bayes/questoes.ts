/*
 * Supplies the eleven multiple-choice questions that test conditional probability, Bayes' theorem,
 * the common distributions and shrinkage. Each entry pairs a statement with four alternatives, and
 * each alternative carries its own explanation, so a wrong pick can be answered with the mistake
 * that leads to it. Nearly all the numbers are typed into the text and can be checked by hand; a
 * few come from medidas and are formatted into the strings once, when the module loads. The data
 * has no logic of its own: whatever shows the quiz has to match the chosen position against
 * correta.
 */
import { porcento } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/probabilidade-bayes';

/**
 * These two records feed pb-q8 and pb-q10, and the fixed prose around them holds only while the
 * numbers keep a certain shape. In pb-q8 the correct answer says the Poisson foresees too few peak
 * hours, so taxaVariavel.previsto must stay below taxaVariavel.observado. In pb-q10 the story is a
 * fall, so campeaoBruto.mes2 must stay below campeaoBruto.taxa. An explanation there also says the
 * second month has more than 30 times the clicks of the first: with 2.000 clicks typed in the
 * text, 2000 ÷ 30 ≈ 66,7, so campeaoBruto.cliques can be at most 66.
 */
const { taxaVariavel, campeaoBruto } = medidas;

/**
 * correta is a zero-based position in alternativas, so reordering the options means changing it
 * too: in pb-q1 it is 1, the second option, 120 ÷ 400 = 0,30. The explanation at that position is
 * the one that starts with "Correta", a quick check after an edit. Wrong options are worked
 * results of real slips, so changing a statement means redoing them all: in pb-q9, 3 ÷ 20 = 15%, 2
 * ÷ 50 = 4% and their plain mean 9,5% surround the right 5 ÷ 70 ≈ 7,1%. In pb-q5, 475 ÷ (475 +
 * 1.990) ≈ 19%, the "um em cada cinco" of the statement.
 */
export const questoes: Questao[] = [
  {
    id: 'pb-q1',
    enunciado: html`
      <p>
        De 1.000 clientes, 400 receberam um cupom, e 120 deles compraram. Dos outros 600, compraram 60. Quanto é P(comprou |
        cupom)?
      </p>
    `,
    alternativas: [
      {
        texto: '0,12',
        explicacao:
          'Isso é 120 ÷ 1.000, a chance de um cliente ter recebido o cupom <em>e</em> comprado. A condicional divide só por quem recebeu.',
      },
      {
        texto: '0,30',
        explicacao: 'Correta. Só contam os 400 que receberam o cupom: 120 ÷ 400.',
      },
      {
        texto: '0,67',
        explicacao:
          'Isso é 120 ÷ 180, a chance de quem comprou ter o cupom: P(cupom | comprou). A pergunta é a inversa.',
      },
      {
        texto: '0,18',
        explicacao: 'Isso é 180 ÷ 1.000, a chance de compra sem saber nada do cupom.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pb-q2',
    enunciado: html`
      <p>
        Uma doença atinge 1% das pessoas. O exame dá positivo em 99% dos doentes e em 5% dos saudáveis. Alguém deu positivo.
        Qual a chance de estar doente?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 99%, porque é o quanto o exame acerta nos doentes',
        explicacao:
          'Esse número é P(positivo | doente). A pergunta é P(doente | positivo), e quase todos os positivos vêm dos saudáveis, que são muitos.',
      },
      {
        texto: 'Cerca de 95%, porque só 5% dos saudáveis têm alarme falso',
        explicacao:
          'Os 5% são dos saudáveis, e não dos positivos. Cinco por cento de 9.900 pessoas são 495 alarmes falsos, contra 99 doentes achados.',
      },
      {
        texto: 'Cerca de 1%, porque o exame não muda a prevalência',
        explicacao:
          'A prevalência é a chance <em>antes</em> do exame. Um positivo é informação, e a multiplica por quase 17.',
      },
      {
        texto: 'Cerca de 17%, porque a doença é rara',
        explicacao:
          'Correta. Em 10.000 pessoas há 99 doentes e 495 saudáveis com positivo, e 99 ÷ 594 ≈ 16,7%.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pb-q3',
    enunciado: html`<p>Que probabilidade é a precisão de um classificador?</p>`,
    alternativas: [
      {
        texto: 'P(é positivo | previsto positivo)',
        explicacao: 'Correta. Olhe só os casos que o modelo marcou e conte quantos são mesmo positivos.',
      },
      {
        texto: 'P(previsto positivo | é positivo)',
        explicacao:
          'Esse é o recall: olha só os positivos de verdade e conta quantos o modelo achou. É a condicional trocada.',
      },
      {
        texto: 'P(previsto negativo | é negativo)',
        explicacao: 'Essa é a especificidade: o quanto o modelo acerta entre os negativos.',
      },
      {
        texto: 'P(previsto igual ao real)',
        explicacao: 'Essa é a acurácia, que conta os acertos das duas classes juntas.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pb-q4',
    enunciado: html`<p>O que quer dizer P(A | B) = P(A)?</p>`,
    alternativas: [
      {
        texto: 'Que A e B nunca acontecem juntos',
        explicacao:
          'Nesse caso P(A | B) seria 0. Eventos que se excluem são muito dependentes: saber de B elimina A.',
      },
      {
        texto: 'Que A e B têm a mesma probabilidade',
        explicacao:
          'A igualdade não fala de P(B). Chover e dar cara são independentes, com chances diferentes.',
      },
      {
        texto: 'Que A e B são independentes',
        explicacao: 'Correta. Saber que B aconteceu não muda a chance de A.',
      },
      {
        texto: 'Que B não é a causa de A, mas pode estar associado a ele',
        explicacao:
          'Aqui nem associação há. Uma associação sem causa apareceria como P(A | B) diferente de P(A).',
      },
    ],
    correta: 2,
  },
  {
    id: 'pb-q5',
    enunciado: html`
      <p>
        Um modelo de fraude tem recall de 95% e dá alarme falso em 2% das transações legítimas. As fraudes são 0,5% do
        total. Por que só um em cada cinco alertas é fraude?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque o recall de 95% deixa passar fraudes demais',
        explicacao:
          'As que passaram não viram alerta e não entram na precisão. Com recall de 100%, ela quase não mudaria.',
      },
      {
        texto: 'Porque as fraudes são raras, e 2% das legítimas já são muita gente',
        explicacao:
          'Correta. Em 100.000 transações há 475 fraudes achadas e 1.990 alarmes falsos. É a prevalência que derruba a precisão.',
      },
      {
        texto: 'Porque o modelo está mal calibrado, e as probabilidades saem altas',
        explicacao:
          'A calibração muda a leitura de cada probabilidade. Com este recall e estes alarmes falsos, a precisão seria a mesma num modelo bem calibrado.',
      },
      {
        texto: 'Porque ele foi treinado com poucas fraudes e não aprendeu a achá-las',
        explicacao: 'Ele acha 95% delas. O problema está nos alarmes falsos, e não nas fraudes.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pb-q6',
    enunciado: html`<p>O que o Naive Bayes supõe, e que lhe dá o nome de ingênuo?</p>`,
    alternativas: [
      {
        texto: 'Que as classes têm o mesmo número de exemplos',
        explicacao: 'Ele não supõe isso: P(classe) é contada no treino e entra na fórmula.',
      },
      {
        texto: 'Que todas as palavras têm a mesma probabilidade',
        explicacao:
          'Cada palavra tem a sua em cada classe. É a diferença entre elas que separa o spam do resto.',
      },
      {
        texto: 'Que as palavras são independentes da classe',
        explicacao:
          'Se fossem, elas não diriam nada sobre a classe. A independência é entre as palavras, dentro de cada classe.',
      },
      {
        texto: 'Que, dentro de cada classe, as palavras são independentes',
        explicacao:
          'Correta. Assim basta multiplicar uma probabilidade por palavra. Não é verdade ("conta" chama "corrente"), mas a classe escolhida costuma ser a certa.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pb-q7',
    enunciado: html`
      <p>
        A inspeção testa 50 peças e aceita o lote se no máximo 2 tiverem defeito. Com que frequência passa um lote com 8% de
        peças defeituosas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Quase nunca, porque se esperam 4 defeituosas em 50',
        explicacao:
          'Quatro é a média. O número varia de uma amostra para outra, e muitas vezes saem 2 ou menos.',
      },
      {
        texto: 'Em cerca de 8% das vezes',
        explicacao: 'Esse é o defeito do lote, e não a chance de ele passar.',
      },
      {
        texto: 'Em cerca de 23% das vezes',
        explicacao:
          'Correta. É a soma das probabilidades de 0, 1 e 2 defeituosas na binomial com n = 50 e p = 0,08.',
      },
      {
        texto: 'Em cerca de metade das vezes, porque 2 é a metade de 4',
        explicacao:
          'A chance não é proporcional assim. É preciso somar as probabilidades de 0, 1 e 2 defeituosas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pb-q8',
    enunciado: html`
      <p>
        Os chamados por hora de uma central têm média 4,2 e variância 14. Você vai calcular o número de atendentes com uma
        Poisson. Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela vai prever menos horas de pico do que acontecem',
        explicacao: `Correta. Na Poisson a variância seria 4,2. Num caso assim do projeto, ela previa ${porcento(taxaVariavel.previsto, 1)} das horas acima da capacidade, e foram ${porcento(taxaVariavel.observado)}.`,
      },
      {
        texto: 'Ela vai prever uma média de chamados maior que a real',
        explicacao:
          'A média da Poisson é a que você lhe dá, 4,2. O que ela erra é quanto as horas se espalham.',
      },
      {
        texto: 'Nenhum: a variância não entra na conta, só a média',
        explicacao:
          'É justamente por isso que há problema. A Poisson supõe que a variância é igual à média, e aqui ela é mais de 3 vezes maior.',
      },
      {
        texto: 'Ela só vale para médias inteiras, e 4,2 não é',
        explicacao: 'As contagens são inteiras, mas a média pode ser qualquer número positivo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pb-q9',
    enunciado: html`
      <p>
        As taxas dos anúncios de uma loja seguem uma Beta(2, 48). Um anúncio novo teve 3 conversões em 20 cliques. Qual é a
        média da posteriori?
      </p>
    `,
    alternativas: [
      {
        texto: '15%',
        explicacao: 'Essa é a taxa bruta, 3 ÷ 20. Ela ignora o que já se sabe dos outros anúncios.',
      },
      {
        texto: '4%',
        explicacao: 'Essa é a média da priori, 2 ÷ 50. Os 20 cliques ainda não entraram na conta.',
      },
      {
        texto: '9,5%',
        explicacao:
          'Essa é a média simples de 4% e 15%. Os pesos não são iguais: a priori vale 50 cliques, e o anúncio só tem 20.',
      },
      {
        texto: '7,1%',
        explicacao:
          'Correta. (2 + 3) ÷ (50 + 20) = 5 ÷ 70. A priori vale 50 cliques e puxa a taxa para perto dela.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pb-q10',
    enunciado: `<p>Entre 60 anúncios, o de maior taxa bruta tinha ${campeaoBruto.cliques} cliques e ${porcento(campeaoBruto.taxa, 1)} de conversão. No mês seguinte, com 2.000 cliques, fez ${porcento(campeaoBruto.mes2, 1)}. Qual é a explicação mais provável?</p>`,
    alternativas: [
      {
        texto: 'O público se cansou do anúncio, e a taxa verdadeira caiu',
        explicacao:
          'Pode acontecer, mas não é preciso supor isso. Escolher o maior de 60 números com poucos dados já basta para esperar uma queda.',
      },
      {
        texto: 'Foi sorte no primeiro mês, e a taxa encolhida apontaria um campeão melhor',
        explicacao:
          'Correta. Com poucos cliques, a taxa varia muito, e o maior valor costuma ser de quem teve sorte. A taxa encolhida desconta isso.',
      },
      {
        texto: 'Foi azar no segundo mês, e é melhor ficar com a taxa do primeiro',
        explicacao:
          'O segundo mês tem mais de 30 vezes os cliques do primeiro, e a taxa dele é muito mais confiável.',
      },
      {
        texto: 'Com mais cliques, a taxa de qualquer anúncio cai',
        explicacao:
          'Com mais cliques, a taxa se aproxima da verdadeira, para cima ou para baixo. Os anúncios que tiveram azar sobem.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pb-q11',
    enunciado: html`
      <p>
        O tempo entre dois chamados segue uma exponencial. Faz 10 minutos que o telefone não toca. E a chance de ele ficar
        mudo por mais 10?
      </p>
    `,
    alternativas: [
      {
        texto: 'É menor que a do começo, porque o próximo chamado está para chegar',
        explicacao:
          'É a intuição de quem espera um ônibus com horário. Chamados independentes não sabem há quanto tempo o telefone está mudo.',
      },
      {
        texto: 'É maior que a do começo, porque o movimento está fraco',
        explicacao:
          'Seria assim se a taxa mudasse de uma hora para outra. Na exponencial, ela é sempre a mesma.',
      },
      {
        texto: 'É a mesma de quem começou a esperar agora',
        explicacao: 'Correta. A exponencial não tem memória: P(T > 20 | T > 10) = P(T > 10).',
      },
      {
        texto: 'É a de esperar 20 minutos desde o começo',
        explicacao:
          'P(T > 20) é a chance antes de esperar. Os 10 primeiros minutos já passaram, e só falta a chance dos outros 10.',
      },
    ],
    correta: 2,
  },
];
