/*
 * Defines the ten multiple-choice questions that close the lesson. Statements and explanations
 * take many of their numbers from `medidas`, written with the same `num` and `horas` used by the
 * figures, so the quiz agrees with the lesson text. The array is built once, when the module
 * loads. Other numbers are part of the prose and don't follow the simulation, so a change there
 * calls for a reading of the questions too.
 */
import { formatar, p1, porcento } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/cultura-dora';
import { horas, num } from './figuras';

/**
 * Measurements of the two simulated teams. `cinco` holds the five metrics, with rates as fractions
 * and times in hours. `falhas` and `tickets` are counts of the same deliveries: question 6
 * computes the hidden share as 1 − tickets / falhas, so 10 tickets for 40 failures would give 75%.
 * That needs at least one failure, since 0 / 0 gives NaN.
 */
const { fluxo, lotes } = medidas.times;
/**
 * `valor` has the medians for question 4, with the committee, without it, and with the work
 * halved. `maquiado` is the lotes team after empty deliveries were added, compared with `lotes` in
 * question 7. `modelos` has the recovery times for question 8. Times are in hours, so they go
 * through `horas` directly.
 */
const { valor, maquiado, modelos } = medidas;

/**
 * `correta` is a zero-based position in `alternativas`: 0 marks the first option and 3 the last of
 * the four. The explanation at that position is the one that opens with "Correta.", but nothing
 * checks this, so reordering options means changing the index as well. Ids must stay distinct.
 * Some typed figures depend on measured ones: question 2 prints `lotes.porEntrega` next to a fixed
 * exponent of 41 and its result, 1 − 0,97⁴¹ ≈ 71%. Question 5 stands alone: 30 ÷ 6 = 5 days.
 */
export const questoes: Questao[] = [
  {
    id: 'dora-q1',
    enunciado: html`<p>Quais são as cinco métricas de entrega do modelo atual do DORA?</p>`,
    alternativas: [
      {
        texto:
          'Lead time de mudança, frequência de entrega, tempo de recuperação, taxa de falha e taxa de retrabalho',
        explicacao: 'Correta. As três primeiras medem a vazão, e as duas últimas, a instabilidade.',
      },
      {
        texto:
          'Linhas de código, commits por pessoa, horas trabalhadas, tickets fechados e cobertura de testes',
        explicacao:
          'Essas medem atividade. Todas podem subir sem que nada chegue mais cedo, ou mais inteiro, à produção.',
      },
      {
        texto: 'Latência, disponibilidade, taxa de erros, requisições por segundo e custo de cada previsão',
        explicacao:
          'Essas descrevem o serviço que está no ar. As do DORA descrevem o caminho das mudanças até ele.',
      },
      {
        texto:
          'Lead time de mudança, frequência de retreino, acurácia em produção, taxa de falha e drift das features',
        explicacao:
          'Acurácia e drift medem o modelo. As métricas do DORA valem para qualquer software, com ou sem modelo dentro.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dora-q2',
    enunciado: html`
      <p>
        No projeto, um time entrega ${formatar(fluxo.cinco.entregas, 0)} vezes por semana e falha em ${p1(fluxo.cinco.falha)} das
        entregas planejadas. O outro entrega ${num(lotes.cinco.entregas)} vez por semana e falha em
        ${porcento(lotes.cinco.falha)} das planejadas. O que explica a diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'O primeiro time escreve mudanças com menos defeitos',
        explicacao: 'A chance de defeito é a mesma nos dois times: 3% por mudança.',
      },
      {
        texto: 'Cada entrega do primeiro leva muito menos mudanças',
        explicacao: `Correta. Com ${num(fluxo.porEntrega)} mudança por entrega, um defeito é improvável. Com ${lotes.porEntrega}, a chance de haver pelo menos um é 1 − 0,97⁴¹ ≈ 71%.`,
      },
      {
        texto: 'O primeiro se recupera tão rápido que a falha não conta',
        explicacao:
          'A falha conta, dure quanto durar. A duração entra em outra métrica, o tempo de recuperação.',
      },
      {
        texto: 'O segundo time produz muito mais mudanças por semana',
        explicacao: 'Os dois produzem cerca de 42 por semana. O segundo só as junta numa entrega.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dora-q3',
    enunciado: html`
      <p>
        A mediana do lead time de um time é de ${formatar(fluxo.cinco.lead, 0)} h, mas uma mudança esperou
        ${horas(fluxo.lead.maximo)}. O que isso indica, e como acompanhar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um erro de medição: apague o valor e acompanhe a média do resto',
        explicacao: 'A mudança esperou de verdade. Apagá-la joga fora a melhor pista de onde há uma fila.',
      },
      {
        texto: 'Uma mediana enganosa: troque-a pela média, que usa todos os valores',
        explicacao: 'A média mistura o caso comum com os esquecidos, e não descreve bem nenhum dos dois.',
      },
      {
        texto: 'Uma cauda: acompanhe a mediana e o p90, e investigue as mais demoradas',
        explicacao:
          'Correta. A mediana conta o caso comum, e o p90, o começo da cauda. As mudanças muito acima da mediana revelam as filas.',
      },
      {
        texto: 'Um processo lento: informe o máximo como o lead time típico do time',
        explicacao:
          'Metade das mudanças chega em umas 6 h. O máximo é um caso só, e varia muito de um mês para outro.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dora-q4',
    enunciado: html`
      <p>
        O mapa do fluxo de valor de uma mudança no modelo mostra 8 h de trabalho, 3 delas de treino, e 160 h de espera, 120 delas
        pela aprovação de um comitê. Onde investir primeiro?
      </p>
    `,
    alternativas: [
      {
        texto: 'Em GPUs, porque o treino é a etapa de trabalho mais lenta',
        explicacao: 'Mesmo um treino instantâneo pouparia só 3 das 168 horas.',
      },
      {
        texto: 'Num portão automático, no lugar da aprovação do comitê',
        explicacao: `Correta. Ataque a maior fila. No projeto, a mediana caiu de ${horas(valor.comComite)} para ${horas(valor.semComite)}, sem ninguém trabalhar mais depressa.`,
      },
      {
        texto: 'Em fazer o trabalho de todas as etapas na metade do tempo',
        explicacao: `Isso poupa 4 horas, em média. No projeto, a mediana só iria de ${horas(valor.comComite)} para ${horas(valor.comMetadeDoTrabalho)}.`,
      },
      {
        texto: 'Em começar mais mudanças, para aproveitar o tempo de espera',
        explicacao: 'As pessoas ficam ocupadas, mas as mudanças novas param na mesma fila, que só cresce.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dora-q5',
    enunciado: html`
      <p>
        Um time tem, em média, 30 mudanças em andamento e entrega 6 mudanças por dia. Pela lei de Little, qual é o lead time médio?
      </p>
    `,
    alternativas: [
      {
        texto: '0,2 dia',
        explicacao: 'Isso é 6 ÷ 30, a divisão invertida. Mais trabalho na fila aumenta a espera.',
      },
      {
        texto: '180 dias',
        explicacao:
          'Isso é 30 × 6. Na lei, o produto é o WIP: WIP = vazão × lead time. Para achar o lead time, divida.',
      },
      {
        texto: '5 dias',
        explicacao:
          'Correta. São 30 ÷ 6 = 5 dias. Para chegar a 1 dia com a mesma vazão, o WIP precisa cair para 6.',
      },
      {
        texto: 'Depende da ordem da fila',
        explicacao:
          'A ordem decide quem espera mais e quem espera menos. Dados o WIP e a vazão, a média já está fixada.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dora-q6',
    enunciado: html`
      <p>
        Contada por tickets, a taxa de falha do time fluxo é de ${p1(fluxo.falhaPorTicket)}. Pelo log de entregas, é de
        ${p1(fluxo.cinco.falha)}. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Uma falha revertida depressa raramente vira ticket',
        explicacao:
          'Correta. O que se reverte em minutos quase ninguém registra, e os tickets escondem as falhas bem tratadas. Tire a definição do log: um rollback ou uma correção às pressas.',
      },
      {
        texto: 'O log conta como falha toda entrega seguida de outra',
        explicacao:
          'Ele só conta a entrega seguida de uma não planejada, em até 24 h. Se valesse qualquer uma, quase todas as do fluxo seriam falhas.',
      },
      {
        texto: 'A diferença é ruído, e as duas medem a mesma coisa',
        explicacao: `São as mesmas entregas, e o erro tem um lado só: das ${fluxo.falhas} falhas, ${fluxo.tickets} tiveram ticket. Os tickets escondem ${porcento(1 - fluxo.tickets / fluxo.falhas)} delas.`,
      },
      {
        texto: 'O log conta cada falha duas vezes, na entrega e na correção',
        explicacao:
          'A correção só serve para marcar a entrega anterior. Ela mesma entra no retrabalho, e não na taxa de falha.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dora-q7',
    enunciado: html`
      <p>
        Depois de uma meta de mais entregas, um time passou de ${num(lotes.cinco.entregas)} para ${num(maquiado.entregas)} entregas
        por semana, e a taxa de falha das entregas planejadas caiu de ${porcento(lotes.cinco.falha)} para
        ${porcento(maquiado.falha)}. O lead time e as
        falhas por semana ficaram iguais. O que é mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'O time encolheu os lotes, e cada mudança chega mais cedo',
        explicacao: 'Se as mudanças chegassem mais cedo, o lead time teria caído.',
      },
      {
        texto: 'A qualidade subiu, e o cliente sofre um quarto das falhas',
        explicacao: `O cliente continua com ${formatar(maquiado.falhas)} falha e ${horas(maquiado.horas)} de serviço quebrado por semana. Só o denominador da taxa mudou.`,
      },
      {
        texto: 'O time melhorou os testes, que agora barram mais defeitos',
        explicacao: 'Com menos defeitos chegando à produção, as falhas por semana teriam caído.',
      },
      {
        texto: 'Entregas vazias inflaram a frequência e o denominador da taxa',
        explicacao:
          'Correta. É a lei de Goodhart: a métrica virou meta. O sinal é que nem o lead time nem as falhas por semana se mexeram.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dora-q8',
    enunciado: html`
      <p>
        No projeto, recuperar-se de um modelo ruim leva ${horas(modelos.rollback.mediana)}, na mediana, voltando à versão anterior
        do registro, e ${formatar(modelos.retreinar.mediana, 0)} h retreinando. De onde vem a diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'Quem usa um registro de modelos percebe o problema mais cedo',
        explicacao: 'Nos dois casos, perceber leva 2 h, em média. Quem encurta essa parte é o canário.',
      },
      {
        texto: 'Voltar é uma operação, e retreinar é desenvolvimento novo',
        explicacao:
          'Correta. A versão anterior já foi treinada e avaliada. A recuperação rápida depende de mantê-la pronta, uma decisão tomada antes do incidente.',
      },
      {
        texto: 'O modelo anterior é menor, e por isso carrega mais depressa',
        explicacao:
          'Carregar um modelo leva segundos ou minutos. Não é isso que separa uma hora de dois dias.',
      },
      {
        texto: 'Só do tempo de máquina: com mais GPUs, os dois empatariam',
        explicacao:
          'Além de treinar, é preciso achar a causa, corrigi-la e avaliar o modelo novo. GPU não encurta tudo isso.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dora-q9',
    enunciado: html`
      <p>Uma entrega derrubou o serviço. Na tipologia de Westrum, o que acontece em seguida numa cultura generativa?</p>
    `,
    alternativas: [
      {
        texto: 'Acha-se quem errou, e a punição serve de exemplo aos outros',
        explicacao: 'Essa é a reação patológica. O que os outros aprendem é a esconder o próximo erro.',
      },
      {
        texto: 'Apura-se qual regra foi violada, e o caso segue ao setor competente',
        explicacao:
          'Essa é a reação burocrática. O processo se cumpre, mas o que permitiu a falha continua lá.',
      },
      {
        texto: 'Investiga-se sem culpados, e as lições são divididas com todos',
        explicacao:
          'Correta. A pergunta é o que, no sistema, deixou o erro passar. A resposta vira ações e chega a quem precisa dela.',
      },
      {
        texto: 'Passa-se a entregar menos vezes, para correr menos riscos',
        explicacao:
          'Entregar menos aumenta o lote, e com ele a chance de a próxima entrega falhar. E a causa fica sem investigar.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dora-q10',
    enunciado: html`<p>Num time de ML, o que deve contar como entrega nas métricas?</p>`,
    alternativas: [
      {
        texto: 'Só o código do serviço, porque um retreino não tem commit',
        explicacao:
          'Pesos novos mudam as respostas e podem falhar. O lead time deles conta desde a mudança nos dados ou no código.',
      },
      {
        texto: 'Cada treino que termina, mesmo que não vá para produção',
        explicacao: 'Isso conta experimentos. Uma entrega é o que chega à produção.',
      },
      {
        texto: 'Código, modelo e pipeline de dados, medidos à parte',
        explicacao:
          'Correta. Os três mudam o que está em produção, e cada um tem o seu lead time e a sua taxa de falha.',
      },
      {
        texto: 'Código, modelo e pipeline de dados, somados num número só',
        explicacao: 'Dezenas de entregas rápidas de código esconderiam o modelo que leva semanas para sair.',
      },
    ],
    correta: 2,
  },
];
