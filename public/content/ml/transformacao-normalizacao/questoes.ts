/*
 * Holds the multiple-choice questions of the lesson as plain data, with no logic beyond the `html`
 * tag on the statements. Each question carries four alternatives, and each alternative has its own
 * explanation, so feedback can address the specific mistake behind a choice. The right answer is
 * given by position, which ties `correta` to the order of the alternatives. Figures quoted from
 * the guided project are typed into the texts and not read from its measurements.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based index: in `trans-q3` the value 3 selects the fourth alternative, (30 −
 * 10) ÷ 50 = 0.4. Reordering alternatives means updating it, and the explanation at that index
 * should be the one starting with "Correta.", as it is in all these questions. Wrong options often
 * encode one slip, such as 30 ÷ 60 for a forgotten minimum, so changing a statement's numbers
 * means recomputing its options and explanations. The 97% in `trans-q11` and the fall from 180
 * iterations to 7 in `trans-q9` must be kept in step with the project by hand.
 */
export const questoes: Questao[] = [
  {
    id: 'trans-q1',
    enunciado: html`
      <p>Uma tabela de carros usados tem a coluna "cor": branco, prata, preto, vermelho. Como prepará-la para uma regressão logística?</p>
    `,
    alternativas: [
      {
        texto: 'Numerar as cores de 0 a 3, em ordem alfabética',
        explicacao:
          'O modelo entenderia que o vermelho é três vezes o prata. Cores não têm ordem, e a regressão logística não sabe ignorar a que você inventou.',
      },
      {
        texto: 'Criar uma coluna de 0 e 1 para cada cor',
        explicacao:
          'Correta. É o one-hot: cada cor ganha o seu próprio coeficiente, e nenhuma vale mais que outra.',
      },
      {
        texto: 'Deixar os textos, porque o scikit-learn os converte',
        explicacao: 'A LogisticRegression só aceita números. Com textos, o fit termina num erro.',
      },
      {
        texto: 'Padronizar a coluna com StandardScaler',
        explicacao:
          'Padronizar pede média e desvio padrão, e não existe média entre branco e preto. Primeiro é preciso codificar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'trans-q2',
    enunciado: html`
      <p>
        A coluna "escolaridade" traz fundamental, médio, superior e pós-graduação. Você quer uma só coluna numérica que preserve a
        informação. Qual codificação serve?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ordinal, com a ordem escrita por você: 0, 1, 2, 3',
        explicacao:
          'Correta. Cada nível está acima do anterior, e os códigos dizem isso. A ordem precisa ser escrita, porque a alfabética é outra.',
      },
      {
        texto: 'Ordinal sem argumentos, porque a ordem alfabética coincide',
        explicacao:
          'Quase coincide, e aí está o perigo: em ordem alfabética, "pós-graduação" vem antes de "superior", e os dois níveis trocam de lugar.',
      },
      {
        texto: 'One-hot, porque toda categoria de texto pede one-hot',
        explicacao:
          'Funcionaria, mas com quatro colunas em vez de uma, e o modelo não saberia que há uma ordem entre elas.',
      },
      {
        texto: 'O número de pessoas em cada nível',
        explicacao:
          'Essa é a codificação por frequência. Ela diz se o nível é comum, e não se é alto ou baixo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'trans-q3',
    enunciado: html`
      <p>No treino, uma coluna vai de 10 a 60. Em quanto o Min-Max transforma o valor 30?</p>
    `,
    alternativas: [
      {
        texto: '0,5',
        explicacao: 'É 30 ÷ 60: faltou descontar o mínimo. O 0,5 corresponde ao meio da faixa, que é 35.',
      },
      {
        texto: '0,33',
        explicacao:
          'É 20 ÷ 60: o mínimo saiu do numerador, mas não do denominador. A faixa tem 60 − 10 = 50 de largura.',
      },
      {
        texto: '0,6',
        explicacao: 'É 30 ÷ 50: a largura está certa, mas faltou tirar o mínimo do próprio valor.',
      },
      {
        texto: '0,4',
        explicacao: 'Correta. (30 − 10) ÷ (60 − 10) = 20 ÷ 50 = 0,4.',
      },
    ],
    correta: 3,
  },
  {
    id: 'trans-q4',
    enunciado: html`
      <p>As notas do treino têm média 60 e desvio padrão 10. Qual é o z-score de uma nota 80?</p>
    `,
    alternativas: [
      {
        texto: '20',
        explicacao: 'Essa é a distância até a média, em pontos. Falta dividi-la pelo desvio padrão.',
      },
      {
        texto: '8',
        explicacao: 'É 80 ÷ 10: faltou tirar a média antes de dividir.',
      },
      {
        texto: '2',
        explicacao: 'Correta. (80 − 60) ÷ 10 = 2: a nota está dois desvios acima da média.',
      },
      {
        texto: '1,33',
        explicacao: 'É 80 ÷ 60, a razão entre a nota e a média. O z-score conta desvios padrão.',
      },
    ],
    correta: 2,
  },
  {
    id: 'trans-q5',
    enunciado: html`<p>Idade em anos e renda em reais estão na mesma tabela, sem escala. Qual destes modelos menos se importa?</p>`,
    alternativas: [
      {
        texto: 'k-NN',
        explicacao:
          'É um dos que mais se importam: a renda, com números muito maiores, decide quase sozinha quem é vizinho.',
      },
      {
        texto: 'Árvore de decisão',
        explicacao:
          'Correta. Ela corta uma coluna de cada vez e só olha a ordem dos valores, que a escala não muda.',
      },
      {
        texto: 'SVM com kernel RBF',
        explicacao: 'O kernel RBF depende da distância entre os pontos, e a renda dominaria essa distância.',
      },
      {
        texto: 'Regressão logística com penalidade L2',
        explicacao:
          'A penalidade cobra pelo tamanho dos coeficientes, que depende da unidade de cada coluna. E a convergência fica mais lenta.',
      },
    ],
    correta: 1,
  },
  {
    id: 'trans-q6',
    enunciado: html`
      <p>
        Uma colega ajusta o <code>StandardScaler</code> na tabela inteira, e só depois separa treino e teste. Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nenhum: a média e o desvio não usam o alvo, então não há vazamento',
        explicacao:
          'O vazamento não precisa passar pelo alvo. O teste devia fazer o papel de dados que ainda não existem, e a média já os conhece.',
      },
      {
        texto: 'O teste fica numa escala diferente da do treino',
        explicacao:
          'Os dois ficam na mesma escala, e é assim que deve ser. O problema é de onde saíram a média e o desvio.',
      },
      {
        texto: 'O treino deixa de ter média 0, e o modelo não converge',
        explicacao:
          'A média do treino fica um pouco diferente de 0, sem prejuízo para a convergência. O que se perde é a honestidade do teste.',
      },
      {
        texto: 'Vazamento: a média e o desvio já contêm informação do teste',
        explicacao:
          'Correta. Separe primeiro e ajuste o scaler só no treino. Num pipeline, isso acontece sozinho.',
      },
    ],
    correta: 3,
  },
  {
    id: 'trans-q7',
    enunciado: html`
      <p>
        Codificar, mudar a escala e construir features são coisas diferentes. Qual destas é a <strong>construção</strong> de uma feature?
      </p>
    `,
    alternativas: [
      {
        texto: 'Dividir o valor total pelo número de pedidos, para ter o ticket médio',
        explicacao:
          'Correta. Duas colunas se combinam numa terceira, com uma informação que nenhuma delas mostrava sozinha.',
      },
      {
        texto: 'Levar o valor total para a faixa de 0 a 1',
        explicacao: 'Isso é normalização: a mesma informação, em outra régua.',
      },
      {
        texto: 'Trocar a forma de pagamento por colunas de 0 e 1',
        explicacao:
          'Aparecem colunas novas, mas a informação é a mesma que estava no texto. Isso é codificação.',
      },
      {
        texto: 'Aplicar o log ao número de pedidos',
        explicacao: 'Isso é transformar a distribuição de uma coluna que já existia.',
      },
    ],
    correta: 0,
  },
  {
    id: 'trans-q8',
    enunciado: html`
      <p>Por que, numa regressão linear sem regularização, se costuma tirar a primeira coluna do one-hot?</p>
    `,
    alternativas: [
      {
        texto: 'Porque a primeira categoria é a menos importante',
        explicacao:
          'A primeira é só a que vem antes no alfabeto. Ela não some: vira a referência, e os outros coeficientes se medem em relação a ela.',
      },
      {
        texto: 'Porque menos colunas sempre melhoram a previsão',
        explicacao:
          'As previsões ficam iguais. O que melhora é que os coeficientes passam a ter um só valor possível.',
      },
      {
        texto: 'Porque as colunas somam sempre 1 e repetem o intercepto',
        explicacao:
          'Correta. É a colinearidade perfeita: infinitos conjuntos de coeficientes dão a mesma previsão. Sem uma das colunas, só resta um.',
      },
      {
        texto: 'Porque o modelo não aceita colunas só com 0 e 1',
        explicacao: 'Aceita sem problema. As outras dummies, que ficam, também só têm 0 e 1.',
      },
    ],
    correta: 2,
  },
  {
    id: 'trans-q9',
    enunciado: html`
      <p>
        A <code>LogisticRegression</code> avisa que não convergiu. Uma coluna vai de 0 a 6, outra passa de 100 mil. Qual é a explicação
        mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'As escalas desiguais fazem do erro um vale estreito, difícil de descer',
        explicacao:
          'Correta. Padronizar arredonda o vale. No projeto dos motores, as iterações caíram de cerca de 180 para 7.',
      },
      {
        texto: 'Faltam dados: com mais linhas, o otimizador chegaria antes do limite',
        explicacao:
          'Mais linhas com as mesmas escalas dão um vale com a mesma forma, e cada passo ainda demora mais.',
      },
      {
        texto: 'O modelo decorou o treino, e o aviso é um sinal de overfitting',
        explicacao:
          'O aviso fala do otimizador, que parou antes do ponto mais baixo. Não diz nada sobre dados novos.',
      },
      {
        texto: 'A relação com o alvo não é linear, e nenhum coeficiente serve',
        explicacao:
          'Mesmo assim existe um melhor conjunto de coeficientes, e o otimizador o acharia. Ele seria ruim, mas convergiria.',
      },
    ],
    correta: 0,
  },
  {
    id: 'trans-q10',
    enunciado: html`
      <p>
        Um modelo Ridge prevê o preço de imóveis sem padronizar nada. Alguém troca a coluna "distância ao centro" de quilômetros para
        metros e treina de novo. O que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada: o coeficiente se ajusta à unidade, e as previsões ficam iguais',
        explicacao:
          'Seria assim numa regressão sem penalidade. O Ridge cobra pelo tamanho do coeficiente, e o tamanho mudou.',
      },
      {
        texto: 'A distância passa a ser mais penalizada, porque os números dela cresceram',
        explicacao:
          'É o contrário. A penalidade olha o coeficiente, e não os valores: com números maiores na coluna, basta um coeficiente menor.',
      },
      {
        texto: 'O treino falha, porque o Ridge exige colunas padronizadas',
        explicacao: 'O Ridge aceita qualquer escala e não avisa. É por isso que o engano passa despercebido.',
      },
      {
        texto: 'A penalidade sobre a distância quase some, e as previsões mudam',
        explicacao:
          'Correta. O coeficiente necessário fica mil vezes menor, e o quadrado dele, um milhão de vezes. Padronizar antes tira a unidade da história.',
      },
    ],
    correta: 3,
  },
  {
    id: 'trans-q11',
    enunciado: html`
      <p>
        A coluna de vibração tem 2% de picos, até 25 vezes acima do normal, e eles vão ficar nos dados. O modelo é um k-NN. Qual scaler é
        o mais indicado?
      </p>
    `,
    alternativas: [
      {
        texto: 'MinMaxScaler, porque garante que tudo fique entre 0 e 1',
        explicacao:
          'O maior pico vira 1, e o resto se amontoa perto de 0. No projeto, 97% das vibrações ficaram abaixo de 0,05.',
      },
      {
        texto: 'RobustScaler, porque usa a mediana e os quartis',
        explicacao:
          'Correta. Dois por cento de picos quase não mexem neles, e as diferenças entre motores comuns continuam visíveis.',
      },
      {
        texto: 'StandardScaler, porque o desvio padrão já leva os picos em conta',
        explicacao:
          'Leva até demais: os picos aumentam o desvio, e dividir por ele encolhe as diferenças entre os motores comuns.',
      },
      {
        texto: 'Normalizer, porque deixa todos os valores com o mesmo tamanho',
        explicacao:
          'O Normalizer trabalha por linha: deixa cada motor com norma 1. Não põe as colunas em escalas comparáveis.',
      },
    ],
    correta: 1,
  },
  {
    id: 'trans-q12',
    enunciado: html`<p>O que é verdade sobre a transformação Box-Cox?</p>`,
    alternativas: [
      {
        texto: 'Com λ = 0 ela não muda os dados, e aceita qualquer número',
        explicacao:
          'Quem não muda a forma dos dados é λ = 1, que só subtrai 1. E zeros e negativos ficam de fora.',
      },
      {
        texto: 'Com λ = 1 ela é o log, e só aceita valores positivos',
        explicacao: 'A segunda parte está certa. Mas λ = 1 dá x − 1, uma reta; o log é outro caso.',
      },
      {
        texto: 'Com λ = 0 ela é o log, e só aceita valores positivos',
        explicacao:
          'Correta. Quando λ se aproxima de 0, a fórmula se aproxima de ln x. Para zeros e negativos existe a Yeo-Johnson.',
      },
      {
        texto: 'Com λ = 0 ela é o log, e aceita zeros e negativos',
        explicacao: 'O log de zero ou de um negativo não existe. Quem os aceita é a Yeo-Johnson.',
      },
    ],
    correta: 2,
  },
  {
    id: 'trans-q13',
    enunciado: html`
      <p>
        A coluna "satisfação" traz baixa, média e alta. Que códigos um <code>OrdinalEncoder()</code> sem argumentos dá?
      </p>
    `,
    alternativas: [
      {
        texto: 'alta = 0, baixa = 1, média = 2',
        explicacao:
          'Correta. A ordem é a alfabética, e a baixa ficou entre a alta e a média. Passe categories com a ordem certa.',
      },
      {
        texto: 'baixa = 0, média = 1, alta = 2',
        explicacao: 'É a ordem que você quer, mas o codificador não conhece o significado das palavras.',
      },
      {
        texto: 'Os números seguem a ordem em que os textos aparecem na tabela',
        explicacao: 'Assim faz pd.factorize. O OrdinalEncoder ordena as categorias antes de numerá-las.',
      },
      {
        texto: 'Nenhum: sem a ordem, ele termina com um erro',
        explicacao: 'Antes fosse. Ele escolhe uma ordem sozinho e não avisa.',
      },
    ],
    correta: 0,
  },
  {
    id: 'trans-q14',
    enunciado: html`
      <p>
        Você treina uma árvore de decisão com as horas de uso e outra, igual, com o log das horas. Como ficam as previsões para os motores do
        treino?
      </p>
    `,
    alternativas: [
      {
        texto: 'A do log acerta mais, porque a cauda longa foi encolhida',
        explicacao:
          'Isso ajuda modelos lineares e de distância. A árvore não mede distâncias, só compara valores com um limite.',
      },
      {
        texto: 'A do log acerta menos, porque o log junta os valores grandes',
        explicacao: 'Ele os aproxima, mas não os iguala. A árvore ainda consegue cortar entre dois deles.',
      },
      {
        texto: 'Mudam um pouco, para mais ou para menos, conforme os dados',
        explicacao:
          'Uma mudança pequena pode aparecer num boosting por histogramas, que agrupa os valores em faixas. Uma árvore comum testa todos os cortes.',
      },
      {
        texto: 'São as mesmas, porque o log mantém a ordem dos valores',
        explicacao:
          'Correta. Cada corte nas horas tem um equivalente no log, com os mesmos motores de cada lado. No projeto, as probabilidades foram idênticas.',
      },
    ],
    correta: 3,
  },
];
