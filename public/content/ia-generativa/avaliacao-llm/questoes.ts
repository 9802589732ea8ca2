/*
 * Holds the lesson's multiple-choice quiz as plain data, with no logic beyond the html tag around
 * each statement. A question carries its own alternatives, and each alternative explains why it is
 * right or which mistake leads to it. The numbers are literals, including those quoted from the
 * guided project, such as 73.2%, 53.6% and the 10 Elo rankings. The theory page reads its versions
 * from medidas, so after a change in the simulation these texts need to be compared with it by
 * hand.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta is a zero-based index into alternativas: in al-q1 the value 1 selects the
 * second option. The explanation at that index opens with "Correta.", so reordering options means
 * moving both together. Wrong options often carry a specific slip, and their numbers depend on the
 * statement: in al-q5, 0.30 is the undivided difference and 0.375 is 0.30 ÷ 0.80, while the answer
 * is 0.30 ÷ 0.50 = 0.60. In al-q13 the limits are −12 and −4, so −13 fails and −2 passes. Change
 * one figure and the whole set must be recalculated.
 */
export const questoes: Questao[] = [
  {
    id: 'al-q1',
    enunciado: html`<p>Um modelo faz 92% num benchmark público. Com as mesmas questões reescritas, sem mudar a dificuldade, faz 61%. Qual é a causa mais provável?</p>`,
    alternativas: [
      {
        texto: 'O benchmark está saturado e já não separa os modelos',
        explicacao:
          'Saturação é todos os bons modelos ficarem perto do teto. Não explica uma queda ao trocar as palavras.',
      },
      {
        texto: 'As questões originais estavam nos dados de treino',
        explicacao:
          'Correta. Quem decorou o texto perde a vantagem quando ele muda. É o sinal típico de contaminação.',
      },
      {
        texto: 'A temperatura estava alta nas duas execuções',
        explicacao: 'O sorteio move a nota alguns pontos, para os dois lados. Não move 31.',
      },
      {
        texto: 'O modelo é pequeno demais para a tarefa',
        explicacao: 'Isso daria nota baixa nas duas versões das questões.',
      },
    ],
    correta: 1,
  },
  {
    id: 'al-q2',
    enunciado: html`<p>Você vai escolher o modelo de um bot de suporte. Para que servem os benchmarks públicos?</p>`,
    alternativas: [
      {
        texto: 'Para montar a lista de finalistas',
        explicacao: 'Correta. Eles descartam os candidatos fracos. A decisão vem do seu golden set.',
      },
      {
        texto: 'Para apontar o vencedor, pois têm milhares de questões',
        explicacao: 'Muitas questões reduzem o ruído, mas não aproximam a prova da sua tarefa.',
      },
      {
        texto: 'Para substituir o golden set em produção',
        explicacao: 'Eles não têm as perguntas dos seus clientes nem a política da sua loja.',
      },
      {
        texto: 'Para nada, pois todos estão contaminados',
        explicacao: 'Há risco de contaminação, mas eles ainda separam modelos de níveis bem diferentes.',
      },
    ],
    correta: 0,
  },
  {
    id: 'al-q3',
    enunciado: html`<p>Com a resposta do prompt antigo na frente, o juiz escolhe a primeira. Com a do prompt novo na frente, escolhe a primeira de novo. Como contar esse par?</p>`,
    alternativas: [
      {
        texto: 'Como vitória do antigo, que foi julgado antes',
        explicacao: 'Quem vai na frente é uma escolha arbitrária, que não pode decidir o resultado.',
      },
      {
        texto: 'Como vitória do novo, pois vale o último julgamento',
        explicacao: 'O segundo julgamento sofre do mesmo viés que o primeiro.',
      },
      {
        texto: 'Como vitória da resposta mais longa',
        explicacao: 'Isso troca o viés de posição pelo de tamanho.',
      },
      {
        texto: 'Como empate, pois o veredito seguiu a posição',
        explicacao:
          'Correta. As duas ordens discordam sobre a resposta vencedora. Nenhuma mostrou ser melhor.',
      },
    ],
    correta: 3,
  },
  {
    id: 'al-q4',
    enunciado: html`<p>Uma pessoa aprova 90% das respostas. O juiz aprova todas. Qual é o kappa entre os dois?</p>`,
    alternativas: [
      {
        texto: '0,9',
        explicacao: 'Essa é a concordância observada, antes de descontar o acaso.',
      },
      {
        texto: '0,8',
        explicacao: 'Seria esse o valor com pe = 0,5. Mas pe vem das proporções de cada um, e aqui é 0,9.',
      },
      {
        texto: '0',
        explicacao:
          'Correta. po = 0,9 e pe = 0,9 × 1 + 0,1 × 0 = 0,9. O juiz não concorda nada além do acaso.',
      },
      {
        texto: 'Indefinido',
        explicacao: 'Só seria se os dois usassem um único rótulo, o mesmo. Aqui, 1 − pe = 0,1.',
      },
    ],
    correta: 2,
  },
  {
    id: 'al-q5',
    enunciado: html`<p>Um juiz concorda com a pessoa em 80% dos casos. A concordância esperada por acaso é de 50%. Qual é o kappa?</p>`,
    alternativas: [
      {
        texto: '0,30',
        explicacao: 'Essa é só a diferença po − pe. Falta dividir por 1 − pe.',
      },
      {
        texto: '0,60',
        explicacao: 'Correta. κ = (0,80 − 0,50) ÷ (1 − 0,50) = 0,60.',
      },
      {
        texto: '0,80',
        explicacao: 'Essa é a concordância observada, sem desconto.',
      },
      {
        texto: '0,375',
        explicacao: 'Aqui a diferença foi dividida por po. O denominador é 1 − pe.',
      },
    ],
    correta: 1,
  },
  {
    id: 'al-q6',
    enunciado: html`<p>Por que uma rubrica com critérios de sim ou não costuma ser melhor que uma nota de 1 a 10?</p>`,
    alternativas: [
      {
        texto: 'Cada critério é verificável e mostra o que falhou na resposta',
        explicacao:
          'Correta. “Informa o prazo certo?” tem uma resposta que se confere. A fronteira entre 6 e 7 muda de um julgamento para outro.',
      },
      {
        texto: 'Ela dispensa a calibração com rótulos humanos',
        explicacao: 'O juiz ainda pode entender mal um critério. Só a comparação com pessoas revela isso.',
      },
      {
        texto: 'Ela elimina todos os vieses do juiz',
        explicacao: 'Critérios claros ajudam, mas os vieses ainda precisam ser medidos.',
      },
      {
        texto: 'Um LLM não consegue produzir notas numéricas',
        explicacao: 'Consegue. O problema é que a escala não tem um sentido estável.',
      },
    ],
    correta: 0,
  },
  {
    id: 'al-q7',
    enunciado: html`<p>Um prompt novo sobe a média do golden set de 82% para 86%. Na categoria dos pedidos que o bot deve recusar, cai de 95% para 60%, bem além do ruído. O que fazer?</p>`,
    alternativas: [
      {
        texto: 'Aprovar, pois a média resume todas as categorias',
        explicacao: 'Ganhos em categorias grandes encobrem o estrago numa pequena.',
      },
      {
        texto: 'Tirar essa categoria do golden set',
        explicacao: 'O teste passaria, e o defeito chegaria aos usuários.',
      },
      {
        texto: 'Repetir a avaliação até a categoria passar',
        explicacao: 'Ficar com a melhor execução mede a sorte, não o prompt.',
      },
      {
        texto: 'Reprovar a mudança e ler os casos que pioraram',
        explicacao:
          'Correta. A média esconde uma regressão. Os casos que viraram erro mostram o que consertar.',
      },
    ],
    correta: 3,
  },
  {
    id: 'al-q8',
    enunciado: html`<p>A resposta mais longa vence em quase todos os pares, mesmo quando só repete informação. O que ataca esse viés?</p>`,
    alternativas: [
      {
        texto: 'Julgar cada par nas duas ordens',
        explicacao: 'Isso trata o viés de posição. A resposta longa continua longa nas duas ordens.',
      },
      {
        texto: 'Dobrar o número de perguntas do golden set',
        explicacao: 'Mais casos reduzem o ruído. Um erro sistemático continua igual.',
      },
      {
        texto: 'Dizer na rubrica que tamanho não é qualidade e conferir com rótulos humanos',
        explicacao: 'Correta. A rubrica orienta o juiz, e os rótulos mostram se a orientação funcionou.',
      },
      {
        texto: 'Aumentar a temperatura do juiz',
        explicacao: 'Isso acrescenta ruído, sem ensinar o juiz a ignorar o tamanho.',
      },
    ],
    correta: 2,
  },
  {
    id: 'al-q9',
    enunciado: html`<p>Em 200 perguntas, a acurácia tem desvio padrão de uns 2,5 pontos entre execuções. Você roda cada prompt uma vez: o antigo faz 76%, e o novo, 79%. O que concluir?</p>`,
    alternativas: [
      {
        texto: 'O novo é melhor, pois 3 pontos passam de 2,5',
        explicacao: 'As duas notas oscilam, e passar de um desvio é comum por acaso.',
      },
      {
        texto: 'A diferença cabe no ruído: é preciso rodar mais',
        explicacao:
          'Correta. A diferença entre duas execuções tem desvio de √2 × 2,5 ≈ 3,5 pontos. Três pontos não chegam a um desvio.',
      },
      {
        texto: 'Está provado que os dois prompts são equivalentes',
        explicacao: 'Não detectar uma diferença não prova que ela não existe.',
      },
      {
        texto: 'O novo é melhor, pois as perguntas são as mesmas',
        explicacao: 'Usar as mesmas perguntas é certo, mas não elimina o sorteio das respostas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'al-q10',
    enunciado: html`<p>No benchmark simulado do projeto, com 500 questões e uns 2 pontos de ruído, o modelo faz 80% no texto publicado e 69% no reescrito. Qual é a melhor leitura?</p>`,
    alternativas: [
      {
        texto: 'Há sinal de contaminação, e 69% estima melhor o que ele sabe',
        explicacao:
          'Correta. Os 11 pontos passam muito do ruído. Nas questões reescritas, o texto decorado não ajuda.',
      },
      {
        texto: 'A queda é ruído, e as duas notas dizem a mesma coisa',
        explicacao: 'Onze pontos são várias vezes o ruído de 2.',
      },
      {
        texto: 'Exatamente 11% das questões vazaram para o treino',
        explicacao: 'Ele acertaria muitas das vazadas mesmo sem decorar. No simulador, vazaram cerca de 35%.',
      },
      {
        texto: 'A nota mais confiável é a média das duas',
        explicacao: 'A média mantém metade da vantagem de ter decorado.',
      },
    ],
    correta: 0,
  },
  {
    id: 'al-q11',
    enunciado: html`<p>Os mesmos 6.000 votos, em 20 ordens, deram 10 rankings diferentes pelo Elo, com k = 32. Por quê?</p>`,
    alternativas: [
      {
        texto: 'Embaralhar muda o número de vitórias de cada modelo',
        explicacao: 'Os votos são os mesmos, e as contagens também.',
      },
      {
        texto: 'Com 6.000 votos, todo método depende da ordem',
        explicacao: 'O Bradley–Terry só usa as contagens e dá o mesmo resultado em qualquer ordem.',
      },
      {
        texto: 'Os modelos foram aprendendo durante a arena',
        explicacao: 'As forças eram fixas. Só a ordem do processamento mudou.',
      },
      {
        texto: 'O Elo atualiza voto a voto, e os últimos pesam mais',
        explicacao:
          'Correta. Ele foi feito para jogadores que mudam. Com modelos fixos, o Bradley–Terry usa todos os votos por igual.',
      },
    ],
    correta: 3,
  },
  {
    id: 'al-q12',
    enunciado: html`<p>No projeto, o juiz simulado dá 73,2% de vitórias ao modelo verboso, e a pessoa, 53,7%. Como estimar a taxa do juiz para respostas de mesmo tamanho?</p>`,
    alternativas: [
      {
        texto: 'Cortar as respostas longas no meio e julgar de novo',
        explicacao: 'O corte muda o conteúdo, e o juiz passaria a punir respostas incompletas.',
      },
      {
        texto: 'Prever o voto com uma regressão logística, na diferença de tamanho média',
        explicacao:
          'Na diferença média, o verboso mantém a vantagem de tamanho, e a taxa fica perto da original.',
      },
      {
        texto: 'Prever o voto com uma regressão logística, na diferença de tamanho zero',
        explicacao:
          'Correta. A regressão aprende o efeito do tamanho sobre o voto. Na diferença zero, a taxa cai para 53,6%.',
      },
      {
        texto: 'Tirar a média entre a taxa do juiz e a da pessoa',
        explicacao: 'A média dilui o viés, mas não diz o que acontece com tamanhos iguais.',
      },
    ],
    correta: 2,
  },
  {
    id: 'al-q13',
    enunciado: html`<p>A média sobe de 76% para 81%. Uma categoria de 30 perguntas cai 13 pontos, com ep 6. Outra cai 2 pontos, com ep 2. O que faz o portão de 2 ep?</p>`,
    alternativas: [
      {
        texto: 'Reprova, pelas duas quedas',
        explicacao: 'Na segunda categoria, o limite é −4, e −2 não chega lá.',
      },
      {
        texto: 'Reprova, só pela queda de 13 pontos',
        explicacao:
          'Correta. −13 fica abaixo de −2 × 6 = −12. A outra queda, de um ep, não se distingue do ruído.',
      },
      {
        texto: 'Aprova, pois a média geral subiu 5 pontos',
        explicacao: 'O portão olha cada categoria justamente porque a média esconde regressões.',
      },
      {
        texto: 'Aprova, pois 30 perguntas são poucas',
        explicacao: 'O tamanho da amostra já está no ep, e a queda passou do limite mesmo assim.',
      },
    ],
    correta: 1,
  },
];
