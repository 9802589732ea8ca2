/*
 * Holds the multiple-choice questions of the imbalanced-data lesson, with an explanation for every
 * alternative, right or wrong. Most numbers are small worked cases typed into the text, while a
 * few explanations quote the guided project's measurements. Those are interpolated once, when the
 * module loads, so the quoted values follow medidas but the sentences around them do not: words
 * such as "caiu" or "piorou" must still be true after a new measurement.
 */
import { n3, porcento } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/dados-desbalanceados';

/**
 * These feed the explanations of dd-q10, dd-q12 and dd-q14 only. curva is read by position: the
 * text of dd-q14 takes entry 0 as the run with 50 frauds, entry 2 as the one with 800, and ap[0]
 * as the logistic regression, so inserting or reordering entries would misquote the results
 * without a type error. The non-null assertions there check nothing at run time. With fewer than
 * three entries, reading curva[2] would throw while the module loads, and the whole list would
 * fail to import.
 */
const { treino, teste, boosting, comPeso, curva } = medidas;

/**
 * correta is a zero-based index into alternativas: in dd-q1 the value 2 picks the third option.
 * Reordering options means updating it, and the explanation that starts with "Correta" shows which
 * one it must hit. Distractors come from specific slips, so changing a statement's numbers means
 * recomputing them all. In dd-q7 the answer is 20 / 520 = 0.038 and swapped costs give 500 / 520 =
 * 0.962. In dd-q13 odds of 1 times 0.1 give 0.1 / 1.1 = 0.091. In dd-q10 the weights differ by 98
 * / 2 = 49, so 0.5 with weights matches 1 / 50 = 0.02 without.
 */
export const questoes: Questao[] = [
  {
    id: 'dd-q1',
    enunciado: html`
      <p>
        Numa base em que 99% das transações são legítimas, um modelo responde sempre "legítima" e tem 99% de
        acurácia. O que concluir?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo é bom: erra só uma transação em cada cem',
        explicacao: 'A que ele erra é justamente a fraude. Ele não pega nenhuma.',
      },
      {
        texto: 'O modelo sofre de overfitting e precisa de mais regularização para generalizar',
        explicacao:
          'Uma resposta constante não decorou nada. O problema está na métrica, que a faz parecer boa.',
      },
      {
        texto: 'Ele só empata com o baseline; olhe a precisão e o recall das fraudes',
        explicacao:
          'Correta. Os 99% são a fração de legítimas, e aqui a acurácia não informa nada. O recall das fraudes, zero, mostra o que ela esconde.',
      },
      {
        texto: 'Falta medir a acurácia num teste maior, para confirmar o resultado',
        explicacao:
          'Num teste maior, com a mesma proporção, dariam os mesmos 99%. E o modelo continuaria inútil.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dd-q2',
    enunciado: html`
      <p>
        Um teste tem 10.000 transações e 100 fraudes. O modelo dá 136 alertas, e 73 deles são fraudes. Quais são a
        precisão e o recall?
      </p>
    `,
    alternativas: [
      {
        texto: 'Precisão de 0,537 e recall de 0,73',
        explicacao:
          'Correta. A precisão divide pelos alertas: 73/136. O recall divide pelas fraudes: 73/100.',
      },
      {
        texto: 'Precisão de 0,73 e recall de 0,537',
        explicacao: 'Estão trocados. Quem divide pelas 100 fraudes é o recall.',
      },
      {
        texto: 'Precisão de 0,991 e recall de 0,73',
        explicacao:
          '0,991 é a acurácia, que conta também as 9.837 legítimas liberadas. A precisão só olha os alertas.',
      },
      {
        texto: 'Precisão de 0,463 e recall de 0,27',
        explicacao: 'Essas são as frações de erros: 63 alertas falsos em 136 e 27 fraudes perdidas em 100.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dd-q3',
    enunciado: html`
      <p>
        Com uma classe muito rara, por que a PR-AUC costuma dizer mais que a ROC-AUC sobre a utilidade dos alertas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque a PR-AUC não muda quando a prevalência muda',
        explicacao:
          'É o contrário. A ROC-AUC é que não muda, e por isso não percebe que os alertas ficaram cheios de casos falsos.',
      },
      {
        texto: 'Porque a ROC-AUC só avalia o limiar 0,5, e a PR-AUC avalia todos',
        explicacao:
          'As duas percorrem todos os limiares. A diferença está no que cada uma mede em cada limiar.',
      },
      {
        texto: 'Porque a PR-AUC mede também se as probabilidades são calibradas',
        explicacao: 'Nenhuma das duas mede calibração. Ambas só dependem da ordem dos escores.',
      },
      {
        texto: 'Porque a precisão compara os falsos positivos com os alertas, e não com todos os negativos',
        explicacao:
          'Correta. 630 alarmes falsos entre 99.000 legítimas são uma FPR de só 0,64%. Ao lado de 73 fraudes pegas, são uma precisão de 10,4%.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dd-q4',
    enunciado: html`
      <p>
        O treino tem 10.000 linhas: 9.900 da classe 0 e 100 da classe 1. Com <code>class_weight='balanced'</code>,
        qual é o peso da classe 1?
      </p>
    `,
    alternativas: [
      {
        texto: '99',
        explicacao: '99 é a razão entre os dois pesos, 50 / 0,505. O peso em si é n / (k × n₁).',
      },
      {
        texto: '50',
        explicacao: 'Correta. 10.000 / (2 × 100) = 50. Cada classe fica com um peso total de 5.000.',
      },
      {
        texto: '100',
        explicacao: 'Faltou dividir pelo número de classes: 10.000 / (2 × 100).',
      },
      {
        texto: '0,505',
        explicacao: 'Esse é o peso da classe 0: 10.000 / (2 × 9.900).',
      },
    ],
    correta: 1,
  },
  {
    id: 'dd-q5',
    enunciado: html`
      <p>
        Como o SMOTE cria um exemplo sintético?
      </p>
    `,
    alternativas: [
      {
        texto: 'Copia um exemplo da classe rara e soma a cada feature um pequeno ruído normal',
        explicacao: 'Essa é outra técnica. No SMOTE, a direção do deslocamento é dada por um vizinho.',
      },
      {
        texto: 'Tira a média entre um exemplo da classe rara e o vizinho mais próximo da classe comum',
        explicacao:
          'Os dois pontos são da classe rara. E a posição entre eles é sorteada, não é sempre o meio.',
      },
      {
        texto: 'Sorteia um ponto no segmento entre um exemplo raro e um vizinho também raro',
        explicacao: 'Correta. O ponto é x + λ(v − x), com λ sorteado entre 0 e 1.',
      },
      {
        texto: 'Sorteia um exemplo da classe rara e o repete sem mudar nada',
        explicacao: 'Isso é o oversampling aleatório. O SMOTE cria pontos que não estavam nos dados.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dd-q6',
    enunciado: html`
      <p>
        Uma colega aplicou o SMOTE à base inteira e depois separou treino e teste. O recall no teste foi de 0,60
        para 0,92. Qual é a leitura mais prudente?
      </p>
    `,
    alternativas: [
      {
        texto: 'O SMOTE funcionou, e o modelo pode ir para a produção',
        explicacao:
          'Esse teste tem pontos fabricados a partir de fraudes do treino. Ele não diz o que acontecerá com fraudes novas.',
      },
      {
        texto: 'Houve vazamento entre treino e teste, e o número está inflado',
        explicacao:
          'Correta. Pontos sintéticos e as fraudes que os geraram caíram dos dois lados. Separe primeiro, reamostre só o treino e meça de novo.',
      },
      {
        texto: 'O número vale, desde que a separação tenha sido estratificada',
        explicacao:
          'Estratificar só iguala as proporções. Os parentes da mesma fraude continuam dos dois lados.',
      },
      {
        texto: 'O número vale, porque o SMOTE cria pontos novos, e não cópias exatas',
        explicacao:
          'Os pontos são novos, mas ficam entre fraudes reais. Quem treina com eles já conhece a vizinhança das fraudes do teste.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dd-q7',
    enunciado: html`
      <p>
        As probabilidades de um modelo são calibradas. Um falso negativo custa R$ 500, um falso positivo custa R$
        20, e os acertos não custam nada. Que limiar minimiza o custo esperado?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 0,962',
        explicacao:
          'Isso é 500/520, com os custos trocados. Se perder uma fraude é o erro caro, o limiar tem que descer.',
      },
      {
        texto: 'Exatamente 0,5',
        explicacao: '0,5 só é o melhor limiar quando os dois erros custam o mesmo.',
      },
      {
        texto: 'A prevalência das fraudes',
        explicacao:
          'A prevalência já está dentro de uma probabilidade calibrada. O limiar depende só dos custos.',
      },
      {
        texto: 'Cerca de 0,038',
        explicacao: 'Correta. O alerta compensa quando 500 × p passa de 20 × (1 − p), o que dá p > 20/520.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dd-q8',
    enunciado: html`
      <p>
        Num detector de fraudes, você sobe o limiar de 0,5 para 0,7, sem treinar de novo. O que esperar?
      </p>
    `,
    alternativas: [
      {
        texto: 'O recall cai, e a precisão tende a subir',
        explicacao:
          'Correta. Há menos alertas, e algumas fraudes deixam de ser pegas. Os alertas que sobram são os de maior escore, em geral mais certeiros.',
      },
      {
        texto: 'O recall sobe, e a precisão tende a cair',
        explicacao:
          'Isso acontece ao baixar o limiar. Subi-lo só tira alertas, e o recall não tem como crescer.',
      },
      {
        texto: 'Os dois sobem, porque o modelo fica mais exigente',
        explicacao: 'Exigir mais não acha nenhuma fraude nova. O recall cai ou, no máximo, fica igual.',
      },
      {
        texto: 'A PR-AUC sobe, porque há menos alarmes falsos',
        explicacao: 'A PR-AUC resume todos os limiares. Ela não depende do que você escolhe usar.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dd-q9',
    enunciado: html`
      <p>
        Como usar o SMOTE numa validação cruzada?
      </p>
    `,
    alternativas: [
      {
        texto:
          'Aplicar ao treino inteiro e depois chamar <code>cross_val_score</code> nos dados já reamostrados',
        explicacao:
          'Cada fold de validação fica com pontos sintéticos, parentes dos que treinaram o modelo. A nota sai inflada.',
      },
      {
        texto: 'Aplicar em separado ao treino e à validação de cada fold',
        explicacao:
          'A validação tem que manter a proporção real e só ter casos reais. Reamostrada, ela exagera a precisão.',
      },
      {
        texto: 'Pôr no <code>Pipeline</code> do imbalanced-learn, que só reamostra o treino de cada fold',
        explicacao:
          'Correta. Esse pipeline reamostra no <code>fit</code> e pula o passo na hora de prever. A validação fica intocada.',
      },
      {
        texto: 'Pôr no <code>Pipeline</code> do scikit-learn, logo depois do <code>StandardScaler</code>',
        explicacao:
          'Esse pipeline não aceita passos que mudam o número de linhas. O SMOTE nem tem o método <code>transform</code>.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dd-q10',
    enunciado: html`
      <p>
        Numa base com 2% de fraudes, você liga <code>class_weight='balanced'</code> numa regressão logística. O
        recall dispara, mas a AUC fica igual. O que os pesos mudaram?
      </p>
    `,
    alternativas: [
      {
        texto: 'A ordem dos pedidos, com as fraudes mais perto do topo',
        explicacao: 'Se as fraudes tivessem subido na lista, a AUC subiria junto.',
      },
      {
        texto: 'As probabilidades e, com elas, onde cai o limiar de 0,5',
        explicacao:
          'Correta. Todos os logits subiram quase o mesmo tanto. O modelo sem pesos, com o limiar em 0,02, marcaria quase os mesmos pedidos.',
      },
      {
        texto: 'A calibração, que melhorou porque as classes ficaram iguais',
        explicacao: `Ela piorou. No projeto, a probabilidade média foi a ${n3(comPeso.media)}, num mês com ${porcento(teste.prevalencia, 1)} de fraudes.`,
      },
      {
        texto: 'A quantidade de informação sobre as fraudes no treino',
        explicacao: 'As fraudes são as mesmas. Contar cada uma 49 vezes não traz nada de novo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dd-q11',
    enunciado: html`
      <p>
        Revisar um pedido custa R$ 10, seja ele fraude ou não. Uma fraude que passa custa R$ 300. A partir de que
        probabilidade calibrada a revisão compensa?
      </p>
    `,
    alternativas: [
      {
        texto: '1/2, ou 0,5',
        explicacao:
          'Um pedido com 0,4 de chance custa em média R$ 120 se passar. A revisão, de R$ 10, já compensava muito antes.',
      },
      {
        texto: '1/30, ou 0,033',
        explicacao: 'Correta. Deixar passar custa em média 300 × p, e isso supera os R$ 10 quando p > 1/30.',
      },
      {
        texto: '29/30, ou 0,967',
        explicacao: 'Esse limiar deixaria passar quase todas as fraudes, que são o erro caro.',
      },
      {
        texto: '1/300, ou 0,003',
        explicacao:
          'Seria o limiar se a revisão custasse R$ 1. Com p = 1/300, você pagaria R$ 10 para evitar uma perda média de R$ 1.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dd-q12',
    enunciado: html`
      <p>
        No projeto, aplicar o SMOTE ao treino de um boosting baixou a precisão média no teste. O que explica a
        queda?
      </p>
    `,
    alternativas: [
      {
        texto: 'O SMOTE descartou pedidos normais de que o modelo precisava',
        explicacao: 'Quem descarta é o undersampling. O SMOTE só acrescenta linhas.',
      },
      {
        texto: 'As árvores aprenderam regiões de pontos sintéticos que não existem nos dados reais',
        explicacao: `Correta. O SMOTE inventa pedidos com 2,4 itens, e as árvores passam a procurar fraudes ali. Os pontos sintéticos também enganam a parada antecipada. A AP caiu de ${n3(boosting.nenhuma)} para ${n3(boosting.smote)}.`,
      },
      {
        texto: 'O limiar de 0,5 deixou de servir depois da reamostragem',
        explicacao: 'A precisão média não usa um limiar. Se ela caiu, foi a ordem dos pedidos que piorou.',
      },
      {
        texto: 'As probabilidades ficaram altas demais, e a métrica pune isso',
        explicacao:
          'Quem pune isso é o log loss. Subir todas as probabilidades sem mudar a ordem deixa a precisão média igual.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dd-q13',
    enunciado: html`
      <p>
        Um modelo foi treinado com todas as fraudes e 10% dos pedidos normais. Ele dá 0,5 a um pedido. Qual é a
        probabilidade corrigida?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 0,05',
        explicacao:
          'O que se multiplica por β são as odds, não a probabilidade. Falta dividir 0,05 por 0,55.',
      },
      {
        texto: 'Cerca de 0,5',
        explicacao: 'Esse é o valor na amostra, em que faltam nove de cada dez pedidos normais.',
      },
      {
        texto: 'Cerca de 0,091',
        explicacao:
          'Correta. 0,05 / (0,05 − 0,5 + 1) = 0,091. Uma fraude para cada normal na amostra é uma para dez no mundo.',
      },
      {
        texto: 'Cerca de 0,909',
        explicacao:
          'A correção foi para o lado errado. A amostra exagera as fraudes, então a probabilidade real é menor.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dd-q14',
    enunciado: html`
      <p>
        Um modelo de fraude foi treinado com 50 fraudes e 2.450 pedidos normais, e ordena mal os pedidos. O que
        tende a ajudar mais?
      </p>
    `,
    alternativas: [
      {
        texto: 'Gerar fraudes com o SMOTE até igualar as classes',
        explicacao: `Os pontos novos saem das mesmas 50 fraudes. No projeto, com ${treino.fraudes} fraudes, o SMOTE baixou a AP do boosting de ${n3(boosting.nenhuma)} para ${n3(boosting.smote)}.`,
      },
      {
        texto: 'Conseguir mais casos de fraude rotulados',
        explicacao: `Correta. O que limita o modelo é o número de casos raros. No projeto, a AP da logística foi de ${n3(curva[0]!.ap[0]!)}, com 50 fraudes, a ${n3(curva[2]!.ap[0]!)}, com 800.`,
      },
      {
        texto: 'Baixar o limiar até o recall ficar alto',
        explicacao: 'O limiar escolhe onde cortar a lista, mas não muda a ordem dela.',
      },
      {
        texto: 'Descartar normais até sobrarem só 50',
        explicacao:
          'As classes ficam do mesmo tamanho, mas as fraudes continuam sendo 50, e o modelo passa a saber menos sobre os pedidos normais.',
      },
    ],
    correta: 1,
  },
];
