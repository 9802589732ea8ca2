/*
 * Holds the multiple-choice quiz of the topic: thirteen questions with four alternatives each,
 * where every alternative explains why it is right or wrong. Most of the text is fixed, but the
 * questions about the guided project take numbers from its measures, formatted when the module
 * loads. Those measures therefore have to be available before the array is built. Where an
 * explanation repeats a project number by hand, it has to be checked again whenever the measures
 * change.
 */
import { comSinal, formatar, porcento } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { medidas } from '../projetos/avaliacao-rag';

/**
 * These four groups feed the questions tied to the project: the gain and the intervals per set
 * size go into the one about 50 questions, the judge's agreement and kappa into the one about
 * chance, and the pairs into the one about order. Being read at import, they are frozen into the
 * strings, and a later change to the object would not reach the quiz. The figures and the lesson
 * read the same object, so the student meets equal values in all of them.
 */
const { ganho, icPorN, juiz, pares } = medidas;
/**
 * Gives both ends three decimals and an explicit sign, the same format as the labels of the
 * interval figure, so that a student can compare the two directly. The sign matters because the
 * question turns on whether zero lies between the ends. The text comes without a leading "de",
 * which the sentences around it supply. It is called with the entries for 50 and 300, and both
 * must exist in the measures: destructuring a missing pair would throw while the module loads.
 */
const intervalo = ([de, ate]: readonly [number, number]) => `${comSinal(de, 3)} a ${comSinal(ate, 3)}`;

/**
 * The field correta counts from 0, so 3 means the fourth alternative. Reordering alternatives
 * means updating it, and the explanation that opens with "Correta." has to stay on the same item.
 * Some wrong options are results of a specific mistake: in the F1 question, 0.22 is the precision
 * 2 ÷ 9, and 0.61 is the plain mean of 0.22 and 1, while the harmonic mean gives 0.36. The kappa
 * question mixes computed values in its statement with fixed ones in its answers: (0.885 − 0.62) ÷
 * 0.38 ≈ 0.70.
 */
export const questoes: Questao[] = [
  {
    id: 'ar-q1',
    enunciado: '<p>Por que avaliar a busca de um RAG separada da geração?</p>',
    alternativas: [
      {
        texto: 'Porque a busca só pode ser avaliada antes de o modelo de linguagem ser escolhido',
        explicacao:
          'A busca pode ser medida a qualquer momento, com o mesmo golden set. O modelo que escreve a resposta não muda o resultado dela.',
      },
      {
        texto: 'Porque o erro pode nascer em qualquer das duas, e o conserto é outro',
        explicacao:
          'Correta. Se o trecho não chegou, mexa no chunking, no embedding ou no re-ranking. Se chegou, mexa no prompt ou no modelo.',
      },
      {
        texto: 'Porque as métricas de busca já dizem se a resposta final vai estar certa',
        explicacao:
          'Elas dizem se o trecho chegou. Com o trecho certo na mão, o modelo ainda pode ler errado ou inventar.',
      },
      {
        texto: 'Porque somar as duas notas numa só dá um número que o usuário entende melhor',
        explicacao: 'Uma nota única esconde justamente o que se quer saber: qual das duas partes falhou.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ar-q2',
    enunciado:
      '<p>Uma pergunta tem três trechos relevantes na base. A busca trouxe um na posição 1 e outro na posição 3; o terceiro não veio. Qual é o recall@3?</p>',
    alternativas: [
      {
        texto: '1,00, porque todos os relevantes que vieram estão entre os 3 primeiros',
        explicacao:
          'O recall divide por todos os relevantes da base, e não só pelos que vieram. Senão, uma busca que traz pouco pareceria perfeita.',
      },
      {
        texto: '0,33, porque só um relevante está na primeira posição',
        explicacao: 'A ordem não importa ao recall@3: conta todo relevante que está entre os 3 primeiros.',
      },
      {
        texto: '0,50, porque um relevante veio para cada um que faltou ou atrasou',
        explicacao:
          'O da posição 3 também está dentro do corte. São dois relevantes achados, de um total de três.',
      },
      {
        texto: '0,67, porque vieram dois dos três relevantes que existem',
        explicacao:
          'Correta. São 2 ÷ 3 ≈ 0,67. O trecho que não veio continua no denominador: é ele que o recall denuncia.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ar-q3',
    enunciado:
      '<p>O primeiro trecho relevante apareceu na 4ª posição, e há outro na 5ª. Qual é o RR (<em>reciprocal rank</em>) da pergunta?</p>',
    alternativas: [
      {
        texto: '0,25',
        explicacao:
          'Correta. O RR é 1 ÷ a posição do primeiro relevante: 1 ÷ 4. O que vem depois dele não conta.',
      },
      {
        texto: '0,45',
        explicacao: 'Isso soma 1/4 e 1/5. O RR só olha o primeiro relevante.',
      },
      {
        texto: '0,40',
        explicacao: 'Isso é 2 ÷ 5, a precisão@5: dois relevantes em cinco posições.',
      },
      {
        texto: '0,20',
        explicacao: 'Isso é 1 ÷ 5, a conta do segundo relevante. O primeiro está na 4ª posição.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ar-q4',
    enunciado:
      '<p>O golden set tem uma pergunta que a base não responde: nenhum trecho é relevante. O que fazer com ela?</p>',
    alternativas: [
      {
        texto: 'Contar recall 0, porque a busca não trouxe nenhum trecho relevante',
        explicacao:
          'Não havia o que trazer. Um 0 puniria a busca por uma falta da base e baixaria a média sem motivo.',
      },
      {
        texto: 'Contar recall 1, porque a busca não deixou nenhum relevante para trás',
        explicacao:
          'O recall é 0 ÷ 0, que não tem valor. Contar 1 subiria a média de graça a cada pergunta sem resposta.',
      },
      {
        texto: 'Tirá-la da média e conferir à parte se o sistema diz que não achou',
        explicacao:
          'Correta. O recall não se aplica a ela, mas a pergunta é valiosa: mostra se o sistema inventa quando não sabe.',
      },
      {
        texto: 'Apagá-la do golden set, que só deve ter perguntas com resposta na base',
        explicacao:
          'Usuários fazem perguntas assim todo dia. Sem elas no golden set, ninguém percebe que o sistema inventa.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ar-q5',
    enunciado: '<p>O que o nDCG@k mostra que o recall@k não mostra?</p>',
    alternativas: [
      {
        texto: 'Quantos dos trechos relevantes da base ficaram fora dos k primeiros',
        explicacao: 'Isso o recall@k já mostra, e com mais clareza: é o que falta para ele chegar a 1.',
      },
      {
        texto: 'Se a resposta final está apoiada nos trechos que a busca trouxe',
        explicacao: 'Isso é a fidelidade, uma métrica da resposta. O nDCG só olha a lista da busca.',
      },
      {
        texto: 'Se a diferença entre duas buscas é maior que a esperada por sorte',
        explicacao:
          'Isso pede um intervalo, como o do bootstrap pareado. O nDCG sozinho é uma média como outra.',
      },
      {
        texto: 'Se os trechos mais relevantes vieram antes dos menos relevantes',
        explicacao:
          'Correta. Ele desconta o ganho conforme a posição e aceita graus. Para o recall, ter o melhor trecho em 1º ou em k-ésimo dá na mesma.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ar-q6',
    enunciado: '<p>O que a fidelidade (<em>faithfulness</em>) de uma resposta mede?</p>',
    alternativas: [
      {
        texto: 'A parte das afirmações dela que o contexto recuperado sustenta',
        explicacao:
          'Correta. Uma afirmação que não está no contexto é alucinação, mesmo que por sorte seja verdadeira.',
      },
      {
        texto: 'A parte dos trechos do contexto que ela aproveitou',
        explicacao:
          'Uma resposta fiel pode usar um trecho só. O que importa é não dizer nada que os trechos não digam.',
      },
      {
        texto: 'O quanto ela se parece com a resposta de referência',
        explicacao:
          'Isso é a correção. Se o contexto trouxer um dado antigo, a resposta pode ser fiel a ele e estar errada.',
      },
      {
        texto: 'O quanto ela trata do assunto que o usuário perguntou',
        explicacao:
          'Isso é a relevância da resposta. Dá para ser fiel ao contexto e responder a outra pergunta.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ar-q7',
    enunciado:
      '<p>Você vai usar um LLM como juiz de fidelidade. O que mais ajuda a confiar no que ele diz?</p>',
    alternativas: [
      {
        texto: 'Pedir uma nota de 1 a 10, que tem mais detalhe que um sim ou não',
        explicacao:
          'O juiz não distingue bem um 6 de um 7, e a nota muda de uma chamada para outra. Decisões de sim ou não são mais estáveis.',
      },
      {
        texto: 'Usar como juiz o mesmo modelo que escreveu as respostas, que as entende melhor',
        explicacao:
          'Os modelos tendem a preferir textos que eles mesmos escreveriam. Um juiz diferente é mais seguro.',
      },
      {
        texto: 'Dar uma rubrica, pedir a justificativa antes e compará-lo com pessoas',
        explicacao:
          'Correta. A rubrica diz o que julgar, a justificativa deixa a decisão à vista, e os rótulos mostram quanto ele erra.',
      },
      {
        texto: 'Rodar o juiz várias vezes em cada resposta e ficar com o veredito da maioria',
        explicacao:
          'Isso diminui a oscilação, mas não o viés. Se ele é generoso com respostas longas, a maioria também será.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ar-q8',
    enunciado:
      '<p>A busca nova tem MRR maior que a atual. Mas três perguntas em que a atual achava o trecho certo agora não trazem nenhum. O que fazer?</p>',
    alternativas: [
      {
        texto: 'Adotar a nova, porque o MRR resume todas as perguntas num número só',
        explicacao:
          'A média subiu porque outras perguntas melhoraram. Para quem faz aquelas três, o sistema parou de responder.',
      },
      {
        texto: 'Olhar as três perguntas e descobrir o que têm em comum antes de decidir',
        explicacao:
          'Correta. Podem ser todas com códigos de produto, por exemplo. Talvez baste juntar uma busca por palavras, e o ganho fica.',
      },
      {
        texto: 'Ficar com a atual, porque uma busca nova não pode piorar em nenhuma pergunta',
        explicacao:
          'Quase toda mudança piora alguma pergunta. Recusar todas por isso impede o sistema de melhorar.',
      },
      {
        texto: 'Tirar as três do golden set, porque elas distorcem a comparação',
        explicacao: 'Elas são o achado mais útil da comparação. Sem elas, a perda só apareceria em produção.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ar-q9',
    enunciado: `<p>No projeto, B ganhou de A por ${formatar(ganho.media, 3)} em nDCG@5 com o golden set inteiro. Usando só 50 perguntas, o intervalo de 95% do ganho foi de ${intervalo(icPorN[50])}. O que as 50 perguntas permitem concluir?</p>`,
    alternativas: [
      {
        texto: 'Que A e B são iguais, porque o zero está dentro do intervalo',
        explicacao:
          'O intervalo também tem ganhos e perdas de bom tamanho. Não ter visto a diferença não é ter mostrado que ela não existe.',
      },
      {
        texto: 'Que B é melhor, porque a maior parte do intervalo é positiva',
        explicacao:
          'O intervalo vai quase tanto para um lado quanto para o outro. Ele também aceita que B seja pior.',
      },
      {
        texto: 'Que o bootstrap falhou, porque o intervalo devia conter só valores positivos',
        explicacao:
          'O bootstrap fez o trabalho dele: mostrou o quanto a média de 50 perguntas pode variar por sorte.',
      },
      {
        texto: 'Nada sobre qual é melhor: com tão poucas perguntas, o ganho pode ser sorte',
        explicacao: `Correta. O caminho é juntar mais perguntas. Com 300, o intervalo foi de ${intervalo(icPorN[300])} e deixou o zero de fora.`,
      },
    ],
    correta: 3,
  },
  {
    id: 'ar-q10',
    enunciado:
      '<p>A e B responderam às mesmas perguntas. Por que fazer o bootstrap da diferença em cada pergunta, e não um intervalo para cada versão?</p>',
    alternativas: [
      {
        texto: 'Porque a dificuldade de cada pergunta atinge as duas versões e some na diferença',
        explicacao:
          'Correta. Uma pergunta difícil baixa a nota das duas. Sem essa variação em comum, o intervalo do ganho fica mais estreito.',
      },
      {
        texto: 'Porque o bootstrap só funciona com números que podem ser negativos',
        explicacao: 'O bootstrap serve para qualquer média, também a de notas entre 0 e 1.',
      },
      {
        texto: 'Porque dois intervalos que se cruzam já provam que as versões são iguais',
        explicacao:
          'Não provam. Os dois intervalos podem se cruzar e, mesmo assim, B ganhar com folga na comparação pergunta a pergunta.',
      },
      {
        texto: 'Porque assim bastam menos reamostragens para chegar ao mesmo intervalo',
        explicacao:
          'O número de reamostragens só diminui o tremor do cálculo. O que estreita o intervalo é comparar as mesmas perguntas.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ar-q11',
    enunciado:
      '<p>A referência é "30 dias", e a resposta foi "o prazo e de 30 dias contados da compra", que está certa. Qual é o F1 de palavras?</p>',
    alternativas: [
      {
        texto: '1,00, porque as duas palavras da referência estão na resposta',
        explicacao:
          'Isso é o recall, 2 ÷ 2. O F1 também olha a precisão, que as outras sete palavras derrubam.',
      },
      {
        texto: '0,22, porque só 2 das 9 palavras da resposta estão na referência',
        explicacao: 'Isso é a precisão, 2 ÷ 9. O F1 a combina com o recall, que é 1.',
      },
      {
        texto: 'Cerca de 0,36, porque a precisão é baixa e o recall é 1',
        explicacao:
          'Correta. A precisão é 2 ÷ 9 = 0,22, e 2 × 0,22 × 1 ÷ 1,22 = 0,36. Com o corte em 0,5, uma resposta certa seria reprovada.',
      },
      {
        texto: 'Cerca de 0,61, a média entre a precisão e o recall',
        explicacao:
          'Essa é a média comum de 0,22 e 1. O F1 é a média harmônica, que fica mais perto do menor dos dois.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ar-q12',
    enunciado: `<p>O juiz concordou com a pessoa em ${porcento(juiz.concorda, 1)} das respostas, mas o kappa foi só ${formatar(juiz.kappa)}. Por quê?</p>`,
    alternativas: [
      {
        texto: 'Porque o kappa conta como erro as respostas em que os dois se enganaram juntos',
        explicacao:
          'O kappa só compara os dois rótulos. Ele não tem como saber se uma resposta em que concordam está mesmo certa.',
      },
      {
        texto: 'Porque os dois aprovam a maioria, e só o acaso já os faria concordar em 62%',
        explicacao:
          'Correta. O kappa mede o quanto se avançou além do acaso: (0,885 − 0,62) ÷ (1 − 0,62) = 0,70.',
      },
      {
        texto: 'Porque o kappa é a concordância ao quadrado, sempre menor que ela',
        explicacao:
          'O quadrado de 0,885 daria 0,78. O kappa desconta a concordância esperada ao acaso, que depende de quanto cada um aprova.',
      },
      {
        texto: 'Porque o juiz acertou só 70% das respostas, e o resto foi sorte',
        explicacao:
          'O kappa não é uma porcentagem de acertos. Ele diz que parte do caminho entre o acaso e a concordância total foi percorrida.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ar-q13',
    enunciado: `<p>Um juiz compara respostas em pares. Ao trocar a ordem em que elas aparecem, ele muda de ideia em ${porcento(pares.muda)} dos pares. Como usá-lo?</p>`,
    alternativas: [
      {
        texto: 'Sortear a ordem de cada par e julgar uma vez só',
        explicacao:
          'O sorteio impede que uma das versões leve vantagem na média. Mas cada veredito continua tão pouco confiável quanto antes.',
      },
      {
        texto: 'Mostrar sempre a versão nova em segundo lugar, para não favorecê-la',
        explicacao:
          'Isso só troca o lado do viés: agora a versão antiga é que sai na frente em todos os pares.',
      },
      {
        texto: 'Pedir na rubrica que ele ignore a ordem e confiar no veredito',
        explicacao:
          'Pode ajudar um pouco, mas o viés não some com um pedido. Só trocando a ordem se vê quanto sobrou.',
      },
      {
        texto: 'Julgar nas duas ordens e chamar de empate o par em que ele muda de ideia',
        explicacao: `Correta. No projeto, o acerto subiu de ${porcento(pares.umaOrdem)}, numa ordem só, para ${porcento(pares.duasOrdens)} nos pares em que ele manteve a escolha.`,
      },
    ],
    correta: 3,
  },
];
