/*
 * Holds the multiple-choice questions of the linear regression topic as plain data, with no logic
 * beyond the html tag applied to each statement. A question pairs its statement with four
 * alternatives, and each alternative carries its own explanation, so feedback can address the
 * specific mistake behind a choice. The right answer is stored as a position in the list of
 * alternatives and not as a mark on the alternative itself, which ties the order of the options to
 * the answer key. The questions go from reading a coefficient to residual diagnosis,
 * regularization and VIF.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The value of correta is a zero-based index into alternativas: in rl-q5, 1 selects the second
 * option, 6,67, from 1,5·4 + 0,67. Reordering or inserting options means updating it, and a useful
 * check is that the explanation at that index starts with "Correta." while the others do not.
 * Explanations also refer to the numbers of their own statement: 5,17 in rl-q5 is the result for 3
 * hours, so changing the line there invalidates the wrong options as well. Options are plain
 * strings without the html tag, yet one explanation in rl-q11 contains superscript markup, so
 * escaping it would show the tag to the reader.
 */
export const questoes: Questao[] = [
  {
    id: 'rl-q1',
    enunciado: html`
      <p>
        Um modelo de preço de imóveis (em R$ mil) usa área, quartos e idade. O coeficiente da área é 6,5 e o intercepto é
        20. O que o 6,5 significa?
      </p>
    `,
    alternativas: [
      {
        texto:
          'Entre imóveis com os mesmos quartos e a mesma idade, cada m² a mais soma R$ 6,5 mil ao preço previsto',
        explicacao:
          'Correta. Um coeficiente diz quanto a previsão muda quando a feature aumenta 1 e as outras ficam fixas.',
      },
      {
        texto: 'A área explica 6,5% da variação dos preços, e o resto vem dos quartos e da idade',
        explicacao:
          'A parte da variação explicada é o R², e ele é do modelo inteiro. O coeficiente está em R$ mil por m².',
      },
      {
        texto: 'Um imóvel custa R$ 6,5 mil antes de se contar a área, os quartos e a idade',
        explicacao: 'O valor previsto com todas as features em zero é o intercepto, que aqui é 20.',
      },
      {
        texto: 'A área é a feature mais importante, se os outros coeficientes forem menores que 6,5',
        explicacao:
          'O tamanho do coeficiente depende da unidade: com a área em cm², ele seria 10.000 vezes menor. Só dá para comparar depois de padronizar.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rl-q2',
    enunciado: html`<p>No conjunto de teste, um modelo de regressão tem R² = 0. O que isso quer dizer?</p>`,
    alternativas: [
      {
        texto: 'Ele acerta todas as previsões, porque a soma dos erros é zero',
        explicacao: 'O acerto perfeito dá R² = 1. O R² não é um erro: quanto maior, melhor.',
      },
      {
        texto: 'Ele erra tanto quanto prever sempre a média de y',
        explicacao:
          'Correta. R² = 1 − SQres/SQtot, e SQtot é o erro de prever a média. Se os dois erros são iguais, sobra 0.',
      },
      {
        texto: 'Ele é pior do que prever sempre a média de y',
        explicacao: 'Nesse caso o R² seria negativo, o que pode acontecer no teste.',
      },
      {
        texto: 'As previsões dele não têm relação com as features que recebeu',
        explicacao:
          'As previsões sempre saem das features. O R² compara o erro delas com o da média; um modelo com relação real, mas mal calibrado, também pode ter R² = 0.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rl-q3',
    enunciado: html`<p>O que o método de mínimos quadrados (OLS) minimiza?</p>`,
    alternativas: [
      {
        texto: 'A soma dos resíduos, com o sinal de cada um',
        explicacao:
          'Os positivos cancelam os negativos. Até a reta da média, que ignora x, tem soma de resíduos igual a zero.',
      },
      {
        texto: 'A soma dos quadrados dos resíduos',
        explicacao:
          'Correta. O quadrado tira o sinal e faz um erro grande custar muito mais que vários pequenos.',
      },
      {
        texto: 'A fração de previsões erradas',
        explicacao:
          'Contar acertos e erros é coisa de classificação. Ao prever um número, quase nunca se acerta em cheio; importa por quanto se errou.',
      },
      {
        texto: 'O maior resíduo, para que nenhum ponto fique longe da reta',
        explicacao: 'Esse é outro critério, o minimax. Ele olha só o pior ponto e ignora todos os outros.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rl-q4',
    enunciado: html`
      <p>
        Para prever o faturamento com uma regressão linear, alguém codificou o dia da semana como um número de 1 (segunda) a
        7 (domingo). Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'A numeração deveria começar em 0, para a segunda-feira não pesar no intercepto',
        explicacao:
          'De 0 a 6, o intercepto muda e as previsões continuam idênticas. O defeito é haver um número só para sete categorias.',
      },
      {
        texto: 'O modelo supõe uma ordem e distâncias entre os dias que não existem',
        explicacao:
          'Correta. Com um só peso, cada dia teria de faturar um tanto fixo a mais que o anterior. O one-hot encoding dá a cada dia o seu efeito.',
      },
      {
        texto: 'A regressão linear não aceita features com poucos valores diferentes',
        explicacao: 'Aceita, sim. Uma coluna 0/1, com dois valores apenas, funciona muito bem.',
      },
      {
        texto: 'Falta padronizar a coluna para que ela fique na escala das outras',
        explicacao:
          'Padronizar muda a unidade, e não a ordem inventada. Na regressão sem regularização, nem as previsões mudariam.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rl-q5',
    enunciado: html`
      <p>Um modelo prevê nota = 1,5·horas + 0,67. Qual é a nota prevista para quem estuda 4 horas?</p>
    `,
    alternativas: [
      {
        texto: '6,00',
        explicacao: 'Isso é 1,5·4. Faltou somar o intercepto, 0,67.',
      },
      {
        texto: '6,67',
        explicacao: 'Correta. 1,5·4 + 0,67 = 6,00 + 0,67 = 6,67.',
      },
      {
        texto: '5,17',
        explicacao: 'Essa é a previsão para 3 horas: 1,5·3 + 0,67.',
      },
      {
        texto: '8,67',
        explicacao: 'Para chegar a 8,67, a inclinação teria de ser 2: 2·4 + 0,67. Aqui ela é 1,5.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rl-q6',
    enunciado: html`<p>Qual é a diferença entre o RMSE e o MAE de um mesmo modelo?</p>`,
    alternativas: [
      {
        texto: 'O RMSE é uma porcentagem do valor real, e o MAE está na unidade do alvo',
        explicacao: 'Os dois estão na unidade do alvo. O erro em porcentagem é outra métrica, o MAPE.',
      },
      {
        texto: 'O RMSE dá mais peso aos erros grandes e nunca é menor que o MAE',
        explicacao:
          'Correta. O quadrado destaca os erros grandes. Os dois só se igualam quando todos os erros têm o mesmo tamanho.',
      },
      {
        texto: 'O RMSE vai de 0 a 1, e o MAE não tem limite',
        explicacao: 'Nenhum dos dois tem limite superior. Quem tem máximo 1 é o R².',
      },
      {
        texto: 'No RMSE, quanto maior melhor; no MAE, quanto menor melhor',
        explicacao: 'Os dois medem erro: quanto menor, melhor.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rl-q7',
    enunciado: html`
      <p>
        Num gráfico bem alinhado, entra um ponto novo com y muito acima dos outros. O que acontece com a reta de mínimos
        quadrados?
      </p>
    `,
    alternativas: [
      {
        texto: 'Quase nada: um ponto só se perde no meio dos outros',
        explicacao:
          'Cada ponto pesa pelo quadrado do erro. Um resíduo 10 vezes maior conta como 100 pontos comuns.',
      },
      {
        texto: 'Ela se desloca na direção do ponto novo',
        explicacao:
          'Correta. O erro dele, ao quadrado, é tão grande que compensa errar um pouco mais em todos os outros.',
      },
      {
        texto: 'Ela se afasta do ponto novo, para equilibrar os resíduos',
        explicacao:
          'Afastar-se aumentaria o maior dos erros. A soma dos quadrados cai quando a reta se aproxima dele.',
      },
      {
        texto: 'Ela passa exatamente por ele, que tem o maior peso',
        explicacao: 'Os outros pontos também puxam. A reta para onde a soma de todos os quadrados é a menor.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rl-q8',
    enunciado: html`
      <p>Uma regressão com intercepto recebe uma coluna 0/1 para cada um dos 7 dias da semana. O que acontece?</p>
    `,
    alternativas: [
      {
        texto:
          'O modelo funciona melhor, porque nenhum dia fica de fora e cada um recebe o seu próprio coeficiente',
        explicacao:
          'Com seis colunas nenhum dia fica de fora: o sétimo é o caso em que todas valem 0, e o efeito dele está no intercepto.',
      },
      {
        texto: 'Os coeficientes ficam indeterminados: as 7 colunas somam a coluna de 1s',
        explicacao:
          'Correta. É a dummy trap: XᵀX não tem inversa, e infinitos pesos dão as mesmas previsões. Tire uma coluna, e sobram 6, ou regularize.',
      },
      {
        texto: 'O intercepto vira zero, já que sempre há um dia da semana valendo 1',
        explicacao:
          'Nada o leva a zero. Ele pode ter qualquer valor, desde que os sete coeficientes compensem, e esse é justamente o problema.',
      },
      {
        texto: 'O modelo passa a tratar os dias como números em ordem, de 1 a 7',
        explicacao: 'Isso aconteceria com uma coluna só, numerada de 1 a 7. Colunas 0/1 não criam ordem.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rl-q9',
    enunciado: html`
      <p>
        Para um mesmo x₀, compare o intervalo de confiança da média com o intervalo de predição, os dois de 95%. O que se
        pode dizer?
      </p>
    `,
    alternativas: [
      {
        texto:
          'O da média é mais largo, porque precisa dar conta de todos os indivíduos com aquele x₀, e o de predição, de um só',
        explicacao:
          'A média de muitos é mais previsível que um só: os ruídos de cada um se compensam. O intervalo dela é o mais estreito.',
      },
      {
        texto: 'O de predição é mais largo e, mesmo com infinitos dados, não fica abaixo de ± 1,96·σ',
        explicacao:
          'Correta. Com mais dados, a posição da reta fica certa e o intervalo da média encolhe até zero. O ruído de cada indivíduo continua lá.',
      },
      {
        texto:
          'Os dois têm a mesma largura, porque partem da mesma previsão ŷ₀ e do mesmo nível de confiança',
        explicacao:
          'O centro é o mesmo; a largura, não. O de predição tem um 1 a mais dentro da raiz, o do ruído individual.',
      },
      {
        texto: 'O de predição é mais largo com poucos dados, mas os dois encolhem até zero quando n cresce',
        explicacao:
          'Só o da média encolhe até zero. Conhecer a reta perfeitamente não elimina o ruído de um indivíduo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rl-q10',
    enunciado: html`
      <p>
        Num modelo de preço de imóveis, o gráfico de resíduos contra preços previstos tem a forma de um funil que se abre
        para a direita. O que isso indica e o que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'A variância não é constante: modele log(preço) ou use erros padrão robustos (HC3)',
        explicacao:
          'Correta. O erro cresce com o preço, como é comum quando ele é proporcional ao valor. O log transforma proporções em diferenças e costuma endireitar o funil.',
      },
      {
        texto: 'Falta um termo não linear: acrescente área² às features e ajuste outra vez',
        explicacao:
          'Um termo que falta deixa uma curva nos resíduos, um U ou um ∩. No funil, eles continuam em volta de zero.',
      },
      {
        texto: 'Há colinearidade: tire uma das features que andam juntas',
        explicacao:
          'A colinearidade não aparece nesse gráfico, porque não altera os resíduos. Para medi-la, use o VIF.',
      },
      {
        texto: 'Está tudo certo: em imóveis caros é natural errar por mais',
        explicacao:
          'É natural e mesmo assim quebra uma premissa: os intervalos ficam estreitos demais para os imóveis caros e largos demais para os baratos.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rl-q11',
    enunciado: html`
      <p>
        Um modelo ajustado deu log(salário) = 7,2 + 0,08·anos de experiência, com logaritmo natural. Como se lê o 0,08?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cada ano de experiência soma R$ 0,08 ao salário',
        explicacao: 'Isso valeria se o alvo fosse o salário. O que aumenta 0,08 por ano é o logaritmo dele.',
      },
      {
        texto: 'Cada 1% a mais de experiência aumenta o salário em 0,08%',
        explicacao:
          'Essa é a leitura de uma elasticidade, que pede log dos dois lados. Aqui a experiência está em anos.',
      },
      {
        texto: 'Cada ano de experiência multiplica o salário por cerca de 1,083',
        explicacao:
          'Correta. Somar 0,08 ao log é multiplicar por e<sup>0,08</sup> ≈ 1,083, um aumento de 8,3% sobre o salário do ano anterior.',
      },
      {
        texto: 'A experiência explica 8% da variação dos salários',
        explicacao: 'Isso seria um R² de 0,08. O coeficiente não diz quanto da variação é explicado.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rl-q12',
    enunciado: html`
      <p>
        Você tem 300 features, suspeita que só umas 20 importam e quer um modelo mais simples, que use poucas delas. Qual
        método escolher?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ridge, porque a penalidade L2 encolhe os pesos de todas as features que não ajudam',
        explicacao:
          'Encolhe, mas não zera. O modelo continuaria usando as 300 features, muitas com pesos minúsculos.',
      },
      {
        texto: 'Mínimos quadrados comuns, porque as features inúteis recebem coeficiente zero sozinhas',
        explicacao:
          'Com dados reais, uma feature inútil quase nunca recebe zero exato: o modelo aproveita coincidências do treino.',
      },
      {
        texto: 'Lasso ou Elastic Net, porque a penalidade L1 leva pesos a exatamente zero',
        explicacao:
          'Correta. As features de peso zero saem do modelo. O Elastic Net é melhor quando há grupos de features correlacionadas.',
      },
      {
        texto: 'Ridge com um λ bem grande, até que só as 20 features importantes continuem com peso',
        explicacao:
          'Um λ maior encolhe também os pesos das importantes, e nenhum chega a zero. O modelo ficaria pior, não mais simples.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rl-q13',
    enunciado: html`
      <p>
        Num modelo de preço com área total e área construída, a área construída tem VIF = 10. O que isso significa?
      </p>
    `,
    alternativas: [
      {
        texto: 'As outras features explicam 90% da variação dela, e o erro padrão fica uns 3,2 vezes maior',
        explicacao:
          'Correta. VIF = 1/(1 − R²) = 10 dá R² = 0,9, e o erro padrão cresce √10 ≈ 3,2 vezes. O coeficiente dela é pouco confiável.',
      },
      {
        texto: 'Ela é dez vezes mais importante que as outras features para prever o preço dos imóveis',
        explicacao:
          'O VIF nem olha para o preço. Ele só mede quanto uma feature pode ser prevista pelas outras.',
      },
      {
        texto: 'As previsões do modelo erram dez vezes mais do que errariam sem essa feature',
        explicacao:
          'A colinearidade quase não muda as previsões dentro da faixa dos dados. O que ela estraga é a leitura dos coeficientes.',
      },
      {
        texto:
          'Ela tem correlação de 10% com as outras features, e por isso pode continuar no modelo sem risco',
        explicacao:
          'É o contrário: só 10% da variação dela é própria. Sem relação nenhuma com as outras, o VIF seria 1.',
      },
    ],
    correta: 0,
  },
];
