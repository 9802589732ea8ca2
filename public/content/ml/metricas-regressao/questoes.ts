/*
 * Holds the topic's fifteen multiple-choice questions as plain data, with no logic beyond the
 * `html` tag that builds each statement when the module loads. A question joins its statement to
 * four alternatives, and `correta` points to the right one by position. Every alternative has its
 * own explanation, so a wrong choice can be answered with the reason it is wrong. The numbers in
 * statements, alternatives and explanations are worked out by hand and depend on each other.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` counts from zero: in `mr-q1` the value 1 means the second alternative, and in `mr-q15`
 * the value 3 means the fourth. Reordering alternatives without updating it would mark a wrong
 * answer as right, and the compiler would not notice. One check helps: the explanation at that
 * index begins with "Correta." Wrong numbers are deliberate slips, so a new statement means
 * recalculating them too. In `mr-q15` the answer is −5/(1 − 0.75) = −20, while −1.25 multiplies by
 * 0.25 and −6.67 divides by 0.75. The ids must stay unique.
 */
export const questoes: Questao[] = [
  {
    id: 'mr-q1',
    enunciado: html`
      <p>
        No teste, os resíduos de um modelo foram 2, −2, 4 e −4. Quais são o MAE e o RMSE?
      </p>
    `,
    alternativas: [
      {
        texto: 'MAE = 0 e RMSE = 0',
        explicacao:
          'Zero é a média dos resíduos com sinal, que mede o viés. O módulo e o quadrado existem para que os erros não se cancelem.',
      },
      {
        texto: 'MAE = 3 e RMSE ≈ 3,16',
        explicacao:
          'Correta. MAE = (2 + 2 + 4 + 4)/4 = 3. O MSE é (4 + 4 + 16 + 16)/4 = 10, e a raiz dele, cerca de 3,16.',
      },
      {
        texto: 'MAE = 3 e RMSE = 10',
        explicacao: 'O 10 é o MSE. Faltou tirar a raiz, que devolve o erro à unidade do alvo.',
      },
      {
        texto: 'MAE ≈ 3,16 e RMSE = 3',
        explicacao: 'Os valores estão trocados. O RMSE nunca é menor que o MAE.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q2',
    enunciado: html`<p>Um modelo tem R² = −0,15 no teste. O que isso quer dizer?</p>`,
    alternativas: [
      {
        texto: 'Há um erro na conta, porque o R² fica sempre entre 0 e 1',
        explicacao:
          'Isso vale para a regressão linear com intercepto, no próprio treino. No teste, o R² não tem piso.',
      },
      {
        texto: 'Ele erra mais do que quem prevê sempre a média',
        explicacao:
          'Correta. R² = 1 − MSE/variância de y. O MSE do modelo é 15% maior que o de prever sempre a média do teste.',
      },
      {
        texto: 'Ele explica 15% da variação de y, no sentido inverso',
        explicacao: 'O sinal do R² não é uma direção. Um modelo que explica 15% da variação tem R² = +0,15.',
      },
      {
        texto: 'As previsões ficam, em média, 15% abaixo do valor real',
        explicacao:
          'O R² não é um erro percentual, nem diz para que lado o modelo erra. Isso se vê na média dos resíduos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q3',
    enunciado: html`
      <p>
        Uma loja prevê as vendas diárias de cada produto, e muitos passam dias sem vender nada. Propuseram avaliar o
        modelo pelo MAPE. Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nenhum: os dias sem venda entram na média com erro zero',
        explicacao: 'O erro desses dias é |0 − ŷ|/0. Isso não dá zero: não tem valor.',
      },
      {
        texto: 'Ele divide pelo valor real e quebra nos zeros; melhor usar MAE, RMSE ou WAPE',
        explicacao:
          'Correta. Com y = 0 o MAPE não existe, e o scikit-learn devolve um número absurdo. O WAPE soma antes de dividir e continua sendo uma porcentagem.',
      },
      {
        texto: 'Ele dá peso demais aos produtos que mais vendem',
        explicacao: 'É o contrário: cada caso pesa 1/y, e são as vendas pequenas que mandam no resultado.',
      },
      {
        texto: 'Os erros para mais e para menos se cancelam na média',
        explicacao: 'O MAPE usa o módulo do erro, e nada se cancela. O defeito está no denominador.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q4',
    enunciado: html`
      <p>
        No gráfico de resíduos contra a previsão, os pontos formam um U. O que isso indica?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que a variância do erro cresce junto com a previsão',
        explicacao: 'Isso desenharia um funil: a nuvem se abre, mas continua centrada no zero.',
      },
      {
        texto: 'Uma relação não linear que o modelo não captou',
        explicacao:
          'Correta. A previsão fica curta nas pontas e passa no meio. Crie features como x² ou log, ou use um modelo não linear.',
      },
      {
        texto: 'Que há alguns outliers, e eles devem ser removidos',
        explicacao:
          'Outliers são poucos pontos isolados. Um U é um padrão de todos os pontos, e apagar linhas não o conserta.',
      },
      {
        texto: 'Um bom ajuste, já que os resíduos têm média perto de zero',
        explicacao:
          'A média pode ser zero com qualquer desenho. Num bom ajuste, os resíduos não formam desenho nenhum.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q5',
    enunciado: html`
      <p>
        As previsões de um modelo têm correlação de 0,99 com os valores reais, mas o MAE é enorme. Qual é a explicação
        mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'Uma das contas está errada: correlação alta garante erro pequeno',
        explicacao:
          'A correlação só diz que os dois sobem e descem juntos. Ela não olha a distância entre eles.',
      },
      {
        texto: 'O modelo tem viés: erra sempre para o mesmo lado',
        explicacao:
          'Correta. Prever o valor real mais 30 dá correlação perfeita e erro de 30 em todos os casos. A média dos resíduos denuncia.',
      },
      {
        texto: 'O modelo erra muito, ao acaso, ora para mais, ora para menos',
        explicacao: 'Erros ao acaso, grandes perto da variação de y, derrubariam a correlação.',
      },
      {
        texto: 'O modelo decorou o treino e não aprendeu a relação com y',
        explicacao:
          'Um modelo que não aprendeu a relação não acompanharia os valores reais com correlação de 0,99.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q6',
    enunciado: html`<p>O seu modelo tem MAPE de 8%. Como explicar isso a um gerente?</p>`,
    alternativas: [
      {
        texto: 'O modelo acerta em cheio 92% das previsões que faz',
        explicacao: 'O MAPE não é uma taxa de acerto. Um modelo pode errar todas as previsões por 8%.',
      },
      {
        texto: 'Em média, a previsão erra por 8% do valor real',
        explicacao:
          'Correta. É a média dos erros relativos, para mais ou para menos. Numa venda de 200 unidades, 8% são 16.',
      },
      {
        texto: 'Em média, a previsão erra por 8 unidades',
        explicacao: 'Um erro médio em unidades é o MAE. O MAPE divide cada erro pelo valor real.',
      },
      {
        texto: 'Nenhuma previsão erra por mais de 8% do valor real',
        explicacao: 'O MAPE é uma média, e não um teto. Algumas previsões podem errar por muito mais.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q7',
    enunciado: html`<p>Um modelo prevê preços em reais. Em que unidades ficam o MSE e o RMSE?</p>`,
    alternativas: [
      {
        texto: 'Os dois em reais, a mesma unidade do alvo',
        explicacao: 'O MSE é uma média de erros ao quadrado, e a unidade também vai ao quadrado.',
      },
      {
        texto: 'O MSE em reais ao quadrado, e o RMSE em reais',
        explicacao: 'Correta. A raiz desfaz o quadrado. Um MSE de 2.500 é um RMSE de R$ 50.',
      },
      {
        texto: 'O MSE em reais, e o RMSE em porcentagem do preço',
        explicacao: 'Nenhum dos dois divide pelo preço. As métricas em porcentagem são o MAPE e o WAPE.',
      },
      {
        texto: 'Nenhum dos dois tem unidade, assim como o R²',
        explicacao:
          'O R² não tem unidade porque divide um erro quadrático por outro. O MSE e o RMSE mudam se você passa de reais a centavos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q8',
    enunciado: html`
      <p>
        Uma coluna de salários é assimétrica, com poucos valores muito altos. Você só pode prever um valor fixo. Qual
        minimiza o MAE, e qual minimiza o MSE?
      </p>
    `,
    alternativas: [
      {
        texto: 'A média nos dois casos, porque ambos são erros médios',
        explicacao:
          'O "médio" do nome é a média dos erros. No MAE, só importa quantos valores ficam de cada lado da previsão.',
      },
      {
        texto: 'A média para o MAE, e a mediana para o MSE',
        explicacao:
          'Está trocado. É o quadrado que deixa os valores distantes puxarem a previsão, como fazem com a média.',
      },
      {
        texto: 'A mediana para o MAE, e a média para o MSE',
        explicacao:
          'Correta. O MAE equilibra quantos ficam de cada lado, e o MSE equilibra as distâncias. Com essa assimetria, o MSE pede o valor mais alto.',
      },
      {
        texto: 'A mediana nos dois casos, porque ela resiste a outliers',
        explicacao:
          'Ela resiste, mas o MSE cobra caro pelos valores distantes, e quem o minimiza é sempre a média.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mr-q9',
    enunciado: html`
      <p>
        Cada peça que falta custa R$ 9, e cada peça que sobra, R$ 1. Que previsão da demanda dá o menor custo médio?
      </p>
    `,
    alternativas: [
      {
        texto: 'O quantil 0,9 da demanda',
        explicacao:
          'Correta. τ = 9/(9 + 1) = 0,9. Como faltar é caro, vale aceitar sobra em nove de cada dez semanas.',
      },
      {
        texto: 'O quantil 0,1 da demanda',
        explicacao:
          'O lado está invertido: faltaria peça em 90% das semanas. O custo da falta vai no numerador.',
      },
      {
        texto: 'A mediana da demanda',
        explicacao: 'A mediana é a melhor resposta quando a falta e a sobra custam o mesmo por peça.',
      },
      {
        texto: 'A média da demanda',
        explicacao: 'A média minimiza o erro quadrático, que trata os dois lados por igual.',
      },
    ],
    correta: 0,
  },
  {
    id: 'mr-q10',
    enunciado: html`
      <p>
        Você treinou um modelo em log(y) e desfez o log nas previsões. A soma delas ficou 25% abaixo do total real. O
        que aconteceu?
      </p>
    `,
    alternativas: [
      {
        texto: 'Overfitting; com mais regularização, a soma volta ao total real',
        explicacao:
          'A soma fica curta até com o melhor modelo possível na escala do log. A perda está na volta.',
      },
      {
        texto: 'Foi azar do sorteio; com um teste maior, a diferença desaparece',
        explicacao: 'A diferença é sistemática. Um teste maior só a mediria com mais precisão.',
      },
      {
        texto:
          'A volta do log dá algo perto da mediana, que é menor que a média; um fator calculado no treino corrige o total',
        explicacao:
          'Correta. Multiplique as previsões pela soma real sobre a soma prevista, as duas no treino. Se só o caso típico importa, não há o que corrigir.',
      },
      {
        texto:
          'O log comprimiu os picos; basta multiplicar as previsões pelo fator que acerta a soma do teste',
        explicacao:
          'Esse fator usa as respostas do teste, e o total bateria por construção. Na hora de prever, você não as tem.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mr-q11',
    enunciado: html`
      <p>
        Um modelo tem R² de 0,89 no teste inteiro e de 0,25 num segmento em que y varia pouco. O RMSE é o mesmo nos
        dois. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo erra mais nesse segmento e precisa de novas features',
        explicacao: 'O RMSE é o mesmo: o modelo não erra mais ali. Só mudou o termo de comparação.',
      },
      {
        texto: 'A variância de y caiu, e o R² mede o erro em relação a ela',
        explicacao:
          'Correta. R² = 1 − MSE/variância de y. Com o mesmo numerador e um denominador menor, o R² cai.',
      },
      {
        texto: 'O segmento tem menos linhas, e o R² cresce com o tamanho da amostra',
        explicacao:
          'Com menos linhas, o R² fica mais incerto, mas não é isso que o derruba. Um milhão de linhas do segmento daria os mesmos 0,25.',
      },
      {
        texto: 'Há um erro na conta: o mesmo RMSE tem que dar o mesmo R²',
        explicacao:
          'Só quando a variância de y também é a mesma, como ao comparar dois modelos no mesmo teste.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q12',
    enunciado: html`
      <p>
        No gráfico Q-Q dos resíduos, os pontos seguem a diagonal no centro e sobem muito acima dela só na ponta
        direita. O que isso mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Assimetria: os erros grandes acontecem quase só para um lado',
        explicacao:
          'Correta. De vez em quando, o real fica muito acima do previsto. Uma faixa simétrica vai falhar quase sempre por cima.',
      },
      {
        texto: 'Caudas pesadas dos dois lados',
        explicacao: 'Nesse caso, a ponta esquerda também sairia da diagonal, para baixo.',
      },
      {
        texto: 'Resíduos correlacionados no tempo',
        explicacao:
          'O Q-Q ordena os resíduos pelo valor e perde a ordem do tempo. Para isso, use o Durbin-Watson.',
      },
      {
        texto: 'Resíduos normais, já que o centro segue a diagonal',
        explicacao:
          'No centro, muitas distribuições se parecem com a normal. São as pontas que as distinguem.',
      },
    ],
    correta: 0,
  },
  {
    id: 'mr-q13',
    enunciado: html`
      <p>
        Uma faixa de largura fixa promete 95% de cobertura e entrega 94% no teste. Os resíduos formam um funil. O que
        fazer antes de confiar nela?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada: 94% está perto o bastante dos 95% prometidos',
        explicacao: 'O total é uma média. Ele mistura regiões com cobertura de 100% e outras com bem menos.',
      },
      {
        texto: 'Medir a cobertura nas previsões baixas e nas altas',
        explicacao:
          'Correta. Na simulação do artigo, os 94% do total escondiam 84% nas previsões mais altas, onde o erro é maior.',
      },
      {
        texto: 'Alargá-la por igual até a cobertura total chegar a 95%',
        explicacao:
          'O total fecharia, mas ela continuaria larga demais numa ponta do funil e estreita demais na outra.',
      },
      {
        texto: 'Remover do teste os pontos da parte larga do funil',
        explicacao:
          'Eles não são outliers: são os casos de maior incerteza, e vão continuar aparecendo em produção.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mr-q14',
    enunciado: html`
      <p>
        Numa regressão, as linhas estão em ordem de tempo, e as features mudam devagar. O Durbin-Watson dos resíduos deu 0,5.
        Qual é o principal risco?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nenhum: quanto mais perto de zero, mais independentes são os resíduos',
        explicacao: 'Resíduos independentes dão cerca de 2. Perto de zero, cada um quase repete o anterior.',
      },
      {
        texto: 'Os intervalos saem largos demais, e efeitos reais passam despercebidos',
        explicacao:
          'Com autocorrelação positiva, costuma ser o contrário: a fórmula conta cada linha como informação nova, e os intervalos saem estreitos.',
      },
      {
        texto: 'Os erros padrão saem pequenos demais e dão uma falsa confiança',
        explicacao:
          'Correta. DW = 0,5 indica resíduos vizinhos muito correlacionados. Como as features também mudam devagar, cada linha traz pouca informação nova. Na simulação do artigo, com ρ = 0,8, o intervalo de 95% acertou só duas vezes em três.',
      },
      {
        texto: 'A inclinação estimada fica, em média, na metade da verdadeira',
        explicacao:
          'O DW não é um fator de correção. Na simulação do artigo, o problema está na incerteza informada, e a inclinação continua certa em média.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mr-q15',
    enunciado: html`
      <p>
        Numa regressão linear, um ponto tem alavancagem 0,75 e resíduo −5. Qual seria o resíduo dele se a reta fosse
        ajustada sem ele?
      </p>
    `,
    alternativas: [
      {
        texto: '−1,25',
        explicacao:
          'Isso é −5 × (1 − 0,75). Sem o ponto, a reta se afasta dele, e o resíduo cresce: a conta é uma divisão.',
      },
      {
        texto: '−5',
        explicacao: 'O resíduo só ficaria igual com alavancagem zero, se o ponto não puxasse a reta.',
      },
      {
        texto: '−6,67',
        explicacao: 'Isso é −5/0,75. O divisor é 1 − h, a parte do erro que o ajuste deixou à vista.',
      },
      {
        texto: '−20',
        explicacao:
          'Correta. −5/(1 − 0,75) = −20. O ponto puxou a reta para perto de si e escondeu três quartos do erro.',
      },
    ],
    correta: 3,
  },
];
