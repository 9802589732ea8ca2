/*
 * Holds the multiple-choice questions of the cross-validation topic as plain data, with no logic
 * of its own. Each question pairs a statement, built with the html template tag, with four
 * alternatives, and every alternative explains why it is right or wrong. The right one is marked
 * by its position in the list, so the order of the alternatives is part of the data. The questions
 * go from how folds work to choosing a split, avoiding leakage and reading the resulting scores.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta counts from 0, so 2 in vc-q4 points to the third alternative, the one with
 * 63.2%. Reordering alternatives means updating it, and the explanation that opens with "Correta."
 * shows where it should point. Some explanations depend on figures in other fields: in vc-q8 the
 * scores add up to 4.00, which gives a mean of 0.80, and the squared deviations add up to 0.0058,
 * which divided by 5 gives a deviation of about 0.034. Changing one score means redoing the four
 * alternatives. Ids must stay unique.
 */
export const questoes: Questao[] = [
  {
    id: 'vc-q1',
    enunciado: html`
      <p>Numa validação cruzada com 5 folds, quantas vezes cada exemplo é testado, e quantos modelos são treinados?</p>
    `,
    alternativas: [
      {
        texto: 'Cada exemplo é testado uma vez, e são treinados 5 modelos',
        explicacao: 'Correta. Cada exemplo está em um único fold, e cada fold é o teste de um dos 5 treinos.',
      },
      {
        texto: 'Cada exemplo é testado 5 vezes, e são treinados 5 modelos',
        explicacao:
          'Os modelos são 5, mas cada exemplo só é teste quando chega a vez do seu fold. Nas outras 4, é treino.',
      },
      {
        texto: 'Cada exemplo é testado uma vez, e um só modelo é treinado',
        explicacao:
          'Um só modelo teria visto, no treino, quase tudo em que seria testado. Por isso há um treino por fold.',
      },
      {
        texto: 'Cada exemplo é testado 4 vezes, e são treinados 4 modelos',
        explicacao: 'Quatro é o número de vezes em que cada exemplo está no treino, e não no teste.',
      },
    ],
    correta: 0,
  },
  {
    id: 'vc-q2',
    enunciado: html`<p>Numa base, 2% das compras são fraude. Por que estratificar os folds?</p>`,
    alternativas: [
      {
        texto: 'Para que cada fold tenha cerca de 2% de fraudes, como a base inteira',
        explicacao:
          'Correta. Sem isso, um fold pode sair quase sem fraudes, e a nota dele não diz nada sobre elas.',
      },
      {
        texto: 'Para que cada fold tenha metade de fraudes e metade de compras normais',
        explicacao:
          'Isso seria balancear as classes. Estratificar mantém a proporção original, e o teste continua parecido com o uso real.',
      },
      {
        texto: 'Para que todas as fraudes fiquem no treino, onde o modelo aprende com elas',
        explicacao: 'Sem fraudes no teste, não há como medir se o modelo as encontra.',
      },
      {
        texto: 'Para que as compras do mesmo cliente fiquem todas no mesmo fold',
        explicacao: 'Quem separa clientes é o GroupKFold. A estratificação só olha para as classes.',
      },
    ],
    correta: 0,
  },
  {
    id: 'vc-q3',
    enunciado: html`<p>O que é o leave-one-out?</p>`,
    alternativas: [
      {
        texto: 'Um holdout com um único exemplo no teste, sorteado uma vez',
        explicacao: 'O teste de cada vez é mesmo um exemplo só, mas todos passam por ele, um de cada vez.',
      },
      {
        texto: 'Uma validação cruzada em que k é o número de exemplos, com n treinos',
        explicacao:
          'Correta. Cada exemplo é um fold. O treino usa quase todos os dados, e o preço são n treinos.',
      },
      {
        texto: 'Uma validação que tira uma feature de cada vez e mede quanto a nota cai',
        explicacao:
          'Isso mede a importância das features. Aqui, quem sai do treino é uma linha, e não uma coluna.',
      },
      {
        texto: 'Uma validação cruzada que descarta o fold de pior nota antes da média',
        explicacao: 'Nenhum fold é descartado. Tirar o pior deixaria a média otimista.',
      },
    ],
    correta: 1,
  },
  {
    id: 'vc-q4',
    enunciado: html`
      <p>
        De um conjunto com muitos exemplos, você tira uma amostra bootstrap do mesmo tamanho. Que parte dos exemplos originais
        aparece nela ao menos uma vez?
      </p>
    `,
    alternativas: [
      {
        texto: 'Todos, porque a amostra tem o mesmo tamanho do conjunto original',
        explicacao:
          'O sorteio é com reposição. Alguns exemplos saem várias vezes e ocupam o lugar de outros.',
      },
      {
        texto: 'Cerca de 36,8%, que é o limite de (1 − 1/n)ⁿ quando n cresce',
        explicacao: 'Essa é a parte que fica de fora, a que serve de teste.',
      },
      {
        texto: 'Cerca de 63,2%, porque uns 36,8% nunca são sorteados',
        explicacao: 'Correta. A chance de um exemplo nunca sair tende a 1/e ≈ 0,368, e sobra 0,632.',
      },
      {
        texto: 'Cerca de 50%, porque cada exemplo tem a mesma chance de sair ou não',
        explicacao: 'A chance de sair é igual para todos, mas não é 50%. A conta é 1 − (1 − 1/n)ⁿ.',
      },
    ],
    correta: 2,
  },
  {
    id: 'vc-q5',
    enunciado: html`
      <p>
        Um colega ajusta o <code>StandardScaler</code> em todos os dados e depois chama <code>cross_val_score</code> só com o
        modelo. O que há de errado?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada: a escala não usa o y, então não há informação do teste no treino',
        explicacao:
          'A média e o desvio usaram as linhas de teste. O efeito costuma ser pequeno, mas é vazamento, e o pipeline o evita de graça.',
      },
      {
        texto: 'Há vazamento: o scaler deve ir num pipeline, junto com o modelo',
        explicacao:
          'Correta. No pipeline, o scaler é ajustado de novo em cada fold, só com a parte de treino.',
      },
      {
        texto: 'O scaler devia ser ajustado só no fold de teste, que é onde a nota é medida',
        explicacao: 'É o contrário: tudo o que se ajusta, se ajusta no treino. O teste só é transformado.',
      },
      {
        texto: 'A validação cruzada já padroniza os dados, e a escala foi aplicada duas vezes',
        explicacao: 'O cross_val_score não padroniza nada. Ele só divide, treina e mede.',
      },
    ],
    correta: 1,
  },
  {
    id: 'vc-q6',
    enunciado: html`
      <p>Você tem cinco anos de vendas mensais e quer validar um modelo que prevê o mês seguinte. Como dividir os dados?</p>
    `,
    alternativas: [
      {
        texto: 'Com KFold embaralhado, para cada fold ter meses de todos os anos',
        explicacao:
          'Assim o modelo treina com meses posteriores ao que prevê. No uso real, eles não existem.',
      },
      {
        texto: 'Com StratifiedKFold, para cada fold ter a mesma proporção de meses bons',
        explicacao:
          'A estratificação é para classes, e as vendas são um número. Além disso, o futuro continuaria no treino.',
      },
      {
        texto: 'Com TimeSeriesSplit: treinar no passado e testar no período seguinte',
        explicacao: 'Correta. É a mesma situação do uso: só se conhece o que veio antes.',
      },
      {
        texto: 'Com leave-one-out, para treinar com quase todos os 60 meses de cada vez',
        explicacao: 'O mês testado teria vizinhos dos dois lados no treino, inclusive o mês seguinte.',
      },
    ],
    correta: 2,
  },
  {
    id: 'vc-q7',
    enunciado: html`<p>Numa divisão em treino, validação e teste, para que serve o teste?</p>`,
    alternativas: [
      {
        texto: 'Para escolher os hiperparâmetros que dão a melhor nota',
        explicacao:
          'Esse é o papel da validação. Um teste usado para escolher deixa de ser uma avaliação neutra.',
      },
      {
        texto: 'Para decidir, a cada mudança no modelo, se ela valeu a pena',
        explicacao: 'Cada decisão tomada no teste ajusta o modelo a ele, e a nota final fica otimista.',
      },
      {
        texto: 'Para a avaliação final, uma vez só, depois de todas as escolhas',
        explicacao: 'Correta. Como nenhuma escolha dependeu dele, a nota vale para dados novos.',
      },
      {
        texto: 'Para completar o treino quando os dados são poucos',
        explicacao:
          'Depois de treinar com ele, não sobra nada que o modelo não tenha visto para medir o acerto.',
      },
    ],
    correta: 2,
  },
  {
    id: 'vc-q8',
    enunciado: html`
      <p>As acurácias de 5 folds são 0,80, 0,85, 0,78, 0,82 e 0,75. Qual é a média, e o que o desvio diz?</p>
    `,
    alternativas: [
      {
        texto: 'Média 0,80 e desvio de cerca de 0,03: o modelo erra 3% das previsões',
        explicacao: 'As contas estão certas, a leitura não. Com acurácia de 0,80, o modelo erra 20%.',
      },
      {
        texto: 'Média 0,80 e desvio de cerca de 0,03: é quanto a nota de uma só divisão pode oscilar',
        explicacao: 'Correta. Um holdout poderia ter dado 0,75 ou 0,85, conforme o sorteio.',
      },
      {
        texto: 'Média 0,82 e desvio de cerca de 0,10: é a distância entre a maior e a menor nota',
        explicacao:
          'A soma é 4,00, e 4,00 / 5 = 0,80. A distância entre a maior e a menor é a amplitude, não o desvio.',
      },
      {
        texto: 'Média 0,80 e desvio de cerca de 0,03: a acurácia real está com certeza entre 0,77 e 0,83',
        explicacao:
          'O desvio descreve as notas dos folds. Ele não dá certeza, nem é um intervalo de confiança.',
      },
    ],
    correta: 1,
  },
  {
    id: 'vc-q9',
    enunciado: html`
      <p>Como <code>cross_val_score(modelo, X, y, cv=5)</code> divide os dados quando o modelo é um classificador?</p>
    `,
    alternativas: [
      {
        texto: 'Com KFold embaralhado, e um sorteio diferente a cada chamada',
        explicacao: 'Nada é sorteado: duas chamadas seguidas usam os mesmos folds.',
      },
      {
        texto: 'Com StratifiedKFold, sem embaralhar',
        explicacao:
          'Correta. As proporções das classes são mantidas, mas a ordem das linhas também conta. Para embaralhar, passe a divisão em cv.',
      },
      {
        texto: 'Com KFold sem embaralhar, em cinco pedaços seguidos',
        explicacao: 'É o que acontece na regressão. Num classificador, os folds são estratificados.',
      },
      {
        texto: 'Com cinco holdouts sorteados, cada um com 20% de teste',
        explicacao: 'Isso é o ShuffleSplit. Nele, um exemplo pode cair em dois testes ou em nenhum.',
      },
    ],
    correta: 1,
  },
  {
    id: 'vc-q10',
    enunciado: html`
      <p>A validação cruzada com 5 folds terminou, e a nota agradou. Qual modelo vai para produção, e o que a nota mediu?</p>
    `,
    alternativas: [
      {
        texto: 'O modelo do fold de melhor nota; a nota mediu aquele modelo',
        explicacao:
          'A melhor nota pode ter vindo de um fold mais fácil, e esse modelo não viu 20% dos dados.',
      },
      {
        texto: 'A média dos cinco modelos; a nota mediu esse conjunto',
        explicacao:
          'Os cinco foram avaliados um a um, e não juntos. Eles só existem para medir e são descartados.',
      },
      {
        texto: 'Um modelo treinado de novo com todos os dados; a nota mediu a receita',
        explicacao:
          'Correta. Validam-se o preparo, o algoritmo e os hiperparâmetros. O modelo final sai dessa receita, com mais dados.',
      },
      {
        texto: 'Um modelo treinado de novo com todos os dados; a nota mediu exatamente esse modelo',
        explicacao:
          'O modelo é esse, mas ele nem existia durante a validação. Só um teste reservado o mede diretamente.',
      },
    ],
    correta: 2,
  },
  {
    id: 'vc-q11',
    enunciado: html`
      <p>
        Um modelo vai prever falhas em máquinas que ainda serão compradas. A AUC foi de 0,90 com K-Fold embaralhado e de 0,62
        com os folds separados por máquina. Em qual nota confiar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Em 0,62, porque imita máquinas que o modelo nunca viu',
        explicacao:
          'Correta. No K-Fold embaralhado, o modelo reconhece máquinas do treino. Com as novas, não vai poder.',
      },
      {
        texto: 'Em 0,90, porque embaralhar as linhas evita a sorte da divisão',
        explicacao: 'Embaralhar põe linhas da mesma máquina nos dois lados. A nota alta vem daí.',
      },
      {
        texto: 'Em 0,76, a média das duas, que equilibra o otimismo e o pessimismo',
        explicacao: 'As duas notas respondem a perguntas diferentes. A média delas não responde a nenhuma.',
      },
      {
        texto: 'Em nenhuma, porque uma diferença tão grande indica um erro no código',
        explicacao:
          'A diferença tem explicação: as linhas de uma máquina se parecem. Ela é esperada com dados repetidos.',
      },
    ],
    correta: 0,
  },
  {
    id: 'vc-q12',
    enunciado: html`
      <p>
        Para comparar dois modelos, alguém repetiu a validação cruzada 100 vezes com os mesmos 300 exemplos. O teste t comum nas
        diferenças deu um valor enorme. Por que isso não prova que um modelo é melhor?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque faltaram repetições: com 1.000, o valor de t ficaria confiável',
        explicacao:
          'Com mais repetições, o t comum só cresce. O problema continua, e fica mais difícil de notar.',
      },
      {
        texto: 'Porque o teste t exige modelos treinados em folds diferentes',
        explicacao: 'Usar os mesmos folds é o certo: a sorte da divisão atinge os dois modelos por igual.',
      },
      {
        texto: 'Porque repetir não cria dados novos, e o teste comum trata os treinos como independentes',
        explicacao:
          'Correta. Os treinos compartilham quase todas as linhas. O t corrigido soma um termo por isso, e esse termo não diminui com as repetições.',
      },
      {
        texto: 'Porque o teste t só serve para regressão, e a acurácia é uma proporção',
        explicacao:
          'O teste é feito nas diferenças de nota, que são números. O que falha é a suposição de independência.',
      },
    ],
    correta: 2,
  },
  {
    id: 'vc-q13',
    enunciado: html`
      <p>As classes são desbalanceadas, e você quer copiar exemplos da classe rara (oversampling). Em que momento?</p>
    `,
    alternativas: [
      {
        texto: 'Antes da validação cruzada, para todos os folds ficarem balanceados',
        explicacao:
          'Cópias da mesma linha cairiam no treino e no teste. O modelo só precisaria se lembrar delas.',
      },
      {
        texto: 'Dentro de cada fold, só na parte de treino, sem mexer no teste',
        explicacao: 'Correta. O teste fica com linhas que o modelo não viu e com a proporção do uso real.',
      },
      {
        texto: 'Dentro de cada fold, no treino e no teste, cada um separado do outro',
        explicacao:
          'Não há cópias cruzando os lados, mas o teste muda de proporção. A precisão, por exemplo, sairia alta demais.',
      },
      {
        texto: 'Só na parte de teste, onde faltam exemplos da classe rara para medir',
        explicacao:
          'Copiar exemplos no teste não traz informação nova, e o treino continuaria desbalanceado.',
      },
    ],
    correta: 1,
  },
];
