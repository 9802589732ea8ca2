/*
 * Holds a quiz of fifteen multiple-choice questions on classification metrics as plain data, with
 * no logic of its own. A question pairs an HTML statement with four alternatives, and every
 * alternative carries its own explanation, so a wrong choice has feedback too. The right answer is
 * stored as a position in the list rather than as a mark on the alternative, which ties the order
 * of the alternatives to that number. The questions share no state, but some of them quote results
 * that the lesson text also quotes, so the two have to change together.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta is a zero-based index into alternativas. In aval-q8 the value 2 selects the third text,
 * the one about the pair of customers, and in aval-q10 the value 3 selects the last, the diagonal.
 * Reordering, inserting or removing an alternative therefore means updating correta in the same
 * edit. The explanation that opens with "Correta." sits at that index in every question, which
 * gives a quick way to check an edit.
 */
export const questoes: Questao[] = [
  {
    id: 'aval-q1',
    enunciado: html`
      <p>
        Numa base, 95% das transações são legítimas e 5% são fraudes. Um modelo responde "legítima" para todas. O que as
        métricas mostram?
      </p>
    `,
    alternativas: [
      {
        texto: 'Acurácia de 95% e recall de 0% para a classe fraude',
        explicacao:
          'Correta. Ele acerta todas as legítimas, que são 95% do total, e não encontra nenhuma fraude. A acurácia sozinha esconde isso.',
      },
      {
        texto: 'Acurácia de 50% e recall de 50%, porque ele chuta sempre a mesma classe',
        explicacao:
          'A acurácia conta os acertos no total, e 95 de cada 100 respostas estão certas. O recall é 0, porque nenhuma fraude foi apontada.',
      },
      {
        texto: 'Acurácia de 95% e recall de 95% para a classe fraude',
        explicacao:
          'O recall divide as fraudes encontradas pelas que existem. Nenhuma foi encontrada, então ele é 0, seja qual for a acurácia.',
      },
      {
        texto: 'Acurácia de 5% e recall de 0%, porque ele erra todas as fraudes',
        explicacao: 'As fraudes erradas são 5% do total. A acurácia é o resto, os 95% que ele acertou.',
      },
    ],
    correta: 0,
  },
  {
    id: 'aval-q2',
    enunciado: html`
      <p>
        Numa triagem de câncer, deixar passar um doente é muito pior que pedir um exame a mais. Que métrica deve guiar o modelo?
      </p>
    `,
    alternativas: [
      {
        texto: 'A precisão, para que quase todo paciente chamado esteja mesmo doente',
        explicacao:
          'A precisão alta evita exames desnecessários, que aqui são o erro barato. Ela não diz quantos doentes ficaram sem ser chamados.',
      },
      {
        texto: 'O recall (sensibilidade), para encontrar quase todos os doentes que existem',
        explicacao: 'Correta. O erro grave é o falso negativo, e é ele que baixa o recall.',
      },
      {
        texto: 'A acurácia, porque ela conta os dois tipos de erro ao mesmo tempo',
        explicacao:
          'Ela conta os dois como se custassem o mesmo. E, com poucos doentes, dizer "saudável" para todos já dá uma acurácia alta.',
      },
      {
        texto: 'A especificidade, para acertar quase todos os pacientes saudáveis',
        explicacao:
          'Ela olha só os saudáveis. Um modelo que não acha nenhum doente tem especificidade de 100%.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aval-q3',
    enunciado: html`<p>Um modelo teve VP = 30, FP = 20, FN = 10 e VN = 40. Qual é a precisão?</p>`,
    alternativas: [
      {
        texto: '0,60',
        explicacao: 'Correta. São 30 acertos entre as 50 vezes em que ele disse "positivo": 30 / (30 + 20).',
      },
      {
        texto: '0,75',
        explicacao: 'Este é o recall, 30 / (30 + 10): a parte dos positivos reais que foi encontrada.',
      },
      {
        texto: '0,70',
        explicacao: 'Esta é a acurácia, (30 + 40) / 100: a parte de todas as respostas que está certa.',
      },
      {
        texto: '0,67',
        explicacao: 'Este é o F1, a média harmônica entre a precisão de 0,60 e o recall de 0,75.',
      },
    ],
    correta: 0,
  },
  {
    id: 'aval-q4',
    enunciado: html`
      <p>
        Com as classes 0 e 1, o que <code>confusion_matrix(y_true, y_pred)</code>, do scikit-learn, devolve?
      </p>
    `,
    alternativas: [
      {
        texto: '[[VP, FN], [FP, VN]]: as linhas são a classe real, e a classe 1 vem primeiro',
        explicacao:
          'É a ordem de muitos livros. O scikit-learn ordena as classes do menor para o maior, e a 0 vem antes.',
      },
      {
        texto: '[[VN, FP], [FN, VP]]: as linhas são a classe real, e as colunas, a prevista',
        explicacao: 'Correta. Por isso o ravel() dá tn, fp, fn, tp, nesta ordem.',
      },
      {
        texto: '[[VN, FN], [FP, VP]]: as linhas são a classe prevista, e as colunas, a real',
        explicacao:
          'Esta é a matriz transposta. É o que sai quando alguém troca a ordem dos argumentos e passa y_pred primeiro.',
      },
      {
        texto: '[[VP, FP], [FN, VN]]: a primeira linha traz o que foi previsto como positivo',
        explicacao: 'No scikit-learn as linhas são a classe real, e a primeira é a da classe 0.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aval-q5',
    enunciado: html`<p>Um modelo tem precisão 1,0 e recall 0,2. Qual é, aproximadamente, o F1?</p>`,
    alternativas: [
      {
        texto: '0,60, a média entre os dois valores',
        explicacao:
          'Esta é a média aritmética. O F1 usa a harmônica, que não deixa um valor alto esconder um baixo.',
      },
      {
        texto: '0,33, mais perto do menor dos dois',
        explicacao: 'Correta. 2 × 1,0 × 0,2 / (1,0 + 0,2) = 0,4 / 1,2 ≈ 0,33.',
      },
      {
        texto: '0,20, porque o F1 é sempre o menor dos dois',
        explicacao: 'Ele fica perto do menor, mas só é igual a ele quando a precisão e o recall são iguais.',
      },
      {
        texto: '0,45, a raiz do produto dos dois valores',
        explicacao:
          'Esta é a média geométrica, √(1,0 × 0,2). A harmônica é ainda mais severa com o valor baixo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aval-q6',
    enunciado: html`<p>A acurácia de um modelo é de 99% no treino e 70% no teste. Qual é o diagnóstico?</p>`,
    alternativas: [
      {
        texto: 'Underfitting: 70% é pouco, e o modelo precisa ser mais complexo',
        explicacao: 'No underfitting o treino também vai mal. Este acerta quase tudo no treino.',
      },
      {
        texto: 'Overfitting: ele decorou o treino e não repete o resultado em dados novos',
        explicacao: 'Correta. A distância de 29 pontos entre treino e teste é o sinal.',
      },
      {
        texto: 'Limiar errado: com outro limiar, o teste chegaria perto dos 99%',
        explicacao:
          'O limiar muda a troca entre precisão e recall. Ele é o mesmo nas duas partes e não explica 29 pontos de diferença.',
      },
      {
        texto: 'Nada de errado: o teste é sempre bem mais difícil que o treino',
        explicacao:
          'Uma queda pequena é comum. Se as duas partes vieram do mesmo sorteio, elas são igualmente difíceis, e 29 pontos vêm do modelo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aval-q7',
    enunciado: html`
      <p>
        Num filtro de spam, o pior erro é mandar um e-mail importante para a lixeira. Que métrica da classe spam deve ficar alta?
      </p>
    `,
    alternativas: [
      {
        texto: 'O recall, para que nenhum spam chegue à caixa de entrada',
        explicacao: 'O recall alto evita o spam que escapa, e esse é o erro tolerável aqui: basta apagá-lo.',
      },
      {
        texto: 'A precisão, para que tudo o que vai para a lixeira seja mesmo spam',
        explicacao: 'Correta. O e-mail importante na lixeira é um falso positivo, e ele baixa a precisão.',
      },
      {
        texto: 'O F1, porque ele equilibra os dois tipos de erro do filtro',
        explicacao: 'O F1 trata os dois erros como iguais. O enunciado diz que um deles é bem pior.',
      },
      {
        texto: 'A AUC, porque ela mede o filtro sem depender do limiar',
        explicacao:
          'O filtro vai usar um limiar, e o e-mail se perde nele. Uma AUC alta não garante poucos falsos positivos nesse ponto.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aval-q8',
    enunciado: html`<p>Um modelo de churn tem AUC de 0,80. O que isso quer dizer?</p>`,
    alternativas: [
      {
        texto: 'O modelo acerta se o cliente vai sair ou ficar em 80% dos casos',
        explicacao: 'Esta seria a acurácia, que precisa de um limiar. A AUC não usa nenhum.',
      },
      {
        texto: 'O modelo encontra 80% dos clientes que vão sair',
        explicacao: 'Este seria o recall num limiar. A AUC resume todos os limiares.',
      },
      {
        texto: 'Entre um cliente que saiu e um que ficou, o que saiu recebe o escore maior em 80% das vezes',
        explicacao: 'Correta. A AUC é a chance de um par (positivo, negativo) estar na ordem certa.',
      },
      {
        texto: 'Quando o modelo diz 80% de chance de sair, 80% dos clientes saem mesmo',
        explicacao: 'Isto é calibração. A AUC só olha a ordem dos escores, e não o tamanho deles.',
      },
    ],
    correta: 2,
  },
  {
    id: 'aval-q9',
    enunciado: html`
      <p>
        Dois modelos têm a mesma AUC. Um é calibrado. O outro diz 90% para clientes que cancelam em 30% dos casos. Que métrica
        mostra a diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'O log loss, que julga o tamanho de cada probabilidade',
        explicacao:
          'Correta. Ele cobra caro de quem tem certeza e erra, e o segundo modelo erra com 90% de certeza em 70% desses clientes.',
      },
      {
        texto: 'A curva ROC, que mostra todos os limiares, e não só a área',
        explicacao:
          'A curva também só depende da ordem. Trocar 30% por 90% sem mudar a ordem deixa a curva no mesmo lugar.',
      },
      {
        texto: 'A precisão média, que olha o topo da lista',
        explicacao: 'O topo da lista sai da ordem dos clientes. Se a ordem é a mesma, ela também é.',
      },
      {
        texto: 'Nenhuma: com a mesma AUC, os dois são equivalentes',
        explicacao:
          'Eles servem igualmente para ordenar. Para somar o risco da carteira, o segundo exagera três vezes.',
      },
    ],
    correta: 0,
  },
  {
    id: 'aval-q10',
    enunciado: html`<p>Como é a curva ROC de um modelo que ordena os casos ao acaso?</p>`,
    alternativas: [
      {
        texto: 'Encosta no canto de cima à esquerda, com AUC perto de 1',
        explicacao: 'Esta é a do modelo que separa bem as classes: muitos positivos certos e poucos falsos.',
      },
      {
        texto: 'Fica colada no eixo de baixo, com AUC perto de 0',
        explicacao:
          'Este modelo ordena tudo ao contrário. Isso não é acaso: basta inverter os escores para ele ficar ótimo.',
      },
      {
        texto: 'Depende da prevalência: com 2% de positivos, a AUC fica perto de 0,02',
        explicacao: 'Isto vale para a precisão média. A AUC do acaso é 0,5 com qualquer prevalência.',
      },
      {
        texto: 'Segue a diagonal, com AUC perto de 0,5',
        explicacao:
          'Correta. Ao baixar o limiar, ele pega a mesma fração dos positivos e dos negativos, e TPR e FPR sobem juntas.',
      },
    ],
    correta: 3,
  },
  {
    id: 'aval-q11',
    enunciado: html`
      <p>
        Num teste com metade de positivos, um modelo tem recall 0,9, FPR 0,05 e precisão 0,95. Na produção, 1% dos casos são
        positivos. O que acontece com a precisão?
      </p>
    `,
    alternativas: [
      {
        texto: 'Continua perto de 0,95, porque o modelo e o limiar são os mesmos',
        explicacao:
          'O recall e a FPR continuam. A precisão depende também de quantos negativos há para gerar alarmes falsos.',
      },
      {
        texto: 'Cai para cerca de 0,15',
        explicacao: 'Correta. 0,9 × 0,01 / (0,9 × 0,01 + 0,05 × 0,99) = 0,009 / 0,0585 ≈ 0,15.',
      },
      {
        texto: 'Cai para cerca de 0,02, na proporção da queda dos positivos (de 50% para 1%)',
        explicacao:
          'A queda não é proporcional. A conta é 0,009 / 0,0585 ≈ 0,15: o modelo ainda concentra positivos entre os alertas.',
      },
      {
        texto: 'Sobe um pouco, porque há mais negativos, e ele acerta 95% deles',
        explicacao:
          'Quem sobe assim é a acurácia. Os 5% de negativos errados agora são muito mais numerosos que os positivos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aval-q12',
    enunciado: html`
      <p>
        Numa base com 2% de positivos, alguém ordena os casos ao acaso. Quanto vale, aproximadamente, a precisão média
        (<code>average_precision_score</code>)?
      </p>
    `,
    alternativas: [
      {
        texto: '0,50, como a AUC de quem ordena ao acaso',
        explicacao:
          'O 0,5 é o acaso da curva ROC. Na curva precisão × recall, o acaso muda com a prevalência.',
      },
      {
        texto: '0,02, a própria prevalência',
        explicacao:
          'Correta. Em qualquer ponto de uma lista embaralhada, cerca de 2% dos casos são positivos.',
      },
      {
        texto: '0, porque o acaso não encontra positivos raros',
        explicacao: 'Ele encontra alguns: em cada 100 casos sorteados, cerca de 2 são positivos.',
      },
      {
        texto: '0,98, a proporção da classe mais comum',
        explicacao:
          'Esta é a acurácia de quem responde sempre "negativo". A precisão olha só os positivos previstos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aval-q13',
    enunciado: html`
      <p>
        Um alarme falso custa R$ 40, e um defeito que escapa custa R$ 2.000. As probabilidades são calibradas. Que limiar dá o
        menor custo?
      </p>
    `,
    alternativas: [
      {
        texto: '0,5, porque acima dele o defeito é mais provável que a peça boa',
        explicacao:
          'O 0,5 só é o melhor quando os dois erros custam o mesmo. Aqui um custa 50 vezes o outro.',
      },
      {
        texto: 'O que dá o maior F1 na validação, porque equilibra precisão e recall',
        explicacao:
          'O F1 não conhece os custos. No projeto guiado, o limiar do melhor F1 custou quase o dobro do limiar de custo.',
      },
      {
        texto: 'Cerca de 0,02, que é 40 / (40 + 2.000)',
        explicacao:
          'Correta. Com um erro tão caro, vale conferir toda peça com mais de 2% de chance de defeito.',
      },
      {
        texto: 'Cerca de 0,98, que é 2.000 / (40 + 2.000)',
        explicacao:
          'A fração está invertida. Este limiar só deixaria passar os casos quase certos, e os defeitos caros escapariam.',
      },
    ],
    correta: 2,
  },
  {
    id: 'aval-q14',
    enunciado: html`
      <p>
        Uma base de 1.500 casos tem 1% de positivos. Alguém faz validação cruzada com 10 folds e tira a média do F1 de cada um. O
        que esperar dessa média?
      </p>
    `,
    alternativas: [
      {
        texto: 'Fica abaixo do F1 real, porque vários folds têm F1 zero',
        explicacao:
          'Correta. Na simulação da lição, a média dos folds deu 0,368, e o F1 real era 0,486. Com as previsões de todos os folds juntos, o F1 foi 0,469.',
      },
      {
        texto: 'Fica acima do F1 real, porque cada fold tem poucos positivos para errar',
        explicacao:
          'Com um ou dois positivos, basta não achar nenhum para o F1 do fold ser zero. Isso puxa a média para baixo.',
      },
      {
        texto: 'É igual ao F1 das previsões de todos os folds juntos',
        explicacao:
          'Isso vale para a acurácia, com folds do mesmo tamanho. O F1 é uma razão, e a média de razões não é a razão das somas.',
      },
      {
        texto: 'É confiável, desde que os folds sejam estratificados',
        explicacao:
          'A estratificação reparte os positivos por igual, mas eles continuam poucos em cada fold. O problema fica.',
      },
    ],
    correta: 0,
  },
  {
    id: 'aval-q15',
    enunciado: html`
      <p>
        Um modelo treinado com 25% de defeitos vai para uma fábrica com 3%. As probabilidades são corrigidas para a nova
        prevalência. O que muda na produção?
      </p>
    `,
    alternativas: [
      {
        texto: 'A AUC sobe, e o log loss fica igual',
        explicacao:
          'É o contrário. A correção não muda a ordem, que é tudo o que a AUC vê, e muda o tamanho, que é o que o log loss cobra.',
      },
      {
        texto: 'As duas melhoram, porque o modelo passa a conhecer a produção',
        explicacao:
          'O modelo não aprendeu nada novo sobre as soldas. Só as probabilidades encolheram, todas na mesma ordem.',
      },
      {
        texto: 'Nenhuma muda, porque o modelo não foi treinado de novo',
        explicacao:
          'O log loss usa as probabilidades, e elas mudaram. Não é preciso treinar de novo para corrigir uma prevalência.',
      },
      {
        texto: 'A AUC fica igual, e o log loss cai',
        explicacao:
          'Correta. A correção é crescente e mantém a ordem das soldas. No projeto guiado, o log loss caiu de 0,150 para 0,074.',
      },
    ],
    correta: 3,
  },
];
