/*
 * Holds the multiple-choice questions of the SVM topic as plain data, with no logic of its own.
 * Each question has a statement, four alternatives with an explanation for each one, and the
 * position of the right answer. The statements go through the html tag because they carry markup
 * such as p and code, while alternatives and explanations are ordinary strings with no tags in
 * them. The questions reuse facts and numbers from the theory page, so a change to the worked
 * example there should be checked against them.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta counts from 0 and points into alternativas: in svm-q8 the value 2 means the
 * third option. Reordering the options without updating it would mark a wrong one as right. A
 * quick check is that the explanation at that position begins with "Correta." and the other three
 * do not. Ids must stay unique. The numbers in svm-q6 can be redone by hand: f = 2·3 + 1·2 − 6 = 2
 * and ‖w‖ = √5 ≈ 2.24, so the distance is 2 / 2.24 ≈ 0.89, and two of the wrong options are f and
 * ‖w‖ themselves.
 */
export const questoes: Questao[] = [
  {
    id: 'svm-q1',
    enunciado: html`<p>Várias retas separam duas classes sem nenhum erro. Qual delas a SVM linear escolhe?</p>`,
    alternativas: [
      {
        texto: 'A que passa exatamente no meio entre as médias das duas classes',
        explicacao:
          'As médias dependem de todos os pontos. A SVM olha só para os que estão mais perto da fronteira.',
      },
      {
        texto: 'A que deixa a maior distância até os pontos mais próximos de cada classe',
        explicacao: 'Correta. É a reta do meio da avenida mais larga: a de maior margem.',
      },
      {
        texto: 'A primeira que o treino encontrar, porque todas têm o mesmo erro',
        explicacao:
          'Assim faz o perceptron. Na SVM, o erro igual não empata: a largura da margem decide, e a melhor reta é uma só.',
      },
      {
        texto: 'A que minimiza a soma das distâncias de todos os pontos até ela',
        explicacao:
          'Isso puxaria a reta para perto dos pontos. A SVM quer o contrário: os mais próximos o mais longe possível.',
      },
    ],
    correta: 1,
  },
  {
    id: 'svm-q2',
    enunciado: html`
      <p>
        Uma SVM treinada com 1.000 pontos tem 40 vetores de suporte. Você apaga os outros 960 e treina de novo, com a mesma
        escala, o mesmo C e o mesmo γ. O que acontece com a fronteira?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela muda muito, porque o modelo perdeu 96% dos dados',
        explicacao:
          'Os 960 estavam fora da margem, do lado certo, e já não pesavam na solução. Tirá-los não muda nada.',
      },
      {
        texto: 'Ela fica igual, porque só os pontos na borda da margem ou dentro dela a definem',
        explicacao: 'Correta. Esses pontos são os vetores de suporte. Os outros têm peso zero.',
      },
      {
        texto: 'Ela fica igual, porque os vetores de suporte são os centros de cada classe',
        explicacao:
          'A fronteira fica mesmo igual, mas não por isso: vetores de suporte são pontos da beirada, não do centro.',
      },
      {
        texto: 'Ela se aproxima dos vetores de suporte, porque a margem diminui sem os outros pontos',
        explicacao: 'A largura da margem já dependia só dos vetores de suporte, e eles continuam no lugar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'svm-q3',
    enunciado: html`<p>Você aumenta muito o C de uma SVM, de 1 para 10.000. O que esperar?</p>`,
    alternativas: [
      {
        texto: 'Uma margem mais larga, que tolera mais erros no treino',
        explicacao: 'É o efeito de um C baixo: os erros ficam baratos, e a margem pode crescer.',
      },
      {
        texto: 'Uma margem mais estreita, com menos erros no treino',
        explicacao:
          'Correta. C é o preço de cada violação. Com ele muito alto, o modelo estreita a margem para não errar no treino.',
      },
      {
        texto: 'Uma regularização mais forte, com coeficientes menores',
        explicacao:
          'C é o inverso da força da regularização. Com C alto, ‖w‖ pode crescer, e a regularização é mais fraca.',
      },
      {
        texto: 'Um alcance menor de cada ponto, com ilhas em volta dos dados',
        explicacao: 'O alcance de cada ponto é controlado pelo gamma do kernel RBF, não por C.',
      },
    ],
    correta: 1,
  },
  {
    id: 'svm-q4',
    enunciado: html`<p>O que o truque do kernel permite fazer?</p>`,
    alternativas: [
      {
        texto: 'Reduzir o número de features antes do treino, para acelerar o modelo',
        explicacao: 'Isso é redução de dimensionalidade, como no PCA. O kernel vai para um espaço maior.',
      },
      {
        texto: 'Separar o que nenhuma reta separa, sem calcular o espaço maior',
        explicacao:
          'Correta. O modelo só precisa dos produtos internos nesse espaço, e o kernel os dá a partir dos dados originais.',
      },
      {
        texto: 'Criar e guardar todas as features polinomiais, para então treinar um modelo linear',
        explicacao:
          'É a expansão explícita, que o truque evita: com muitas features, ela não caberia na memória.',
      },
      {
        texto: 'Garantir 100% de acerto em dados novos, porque em dimensão alta tudo se separa',
        explicacao: 'Separar o treino é fácil em dimensão alta. Acertar dados novos depende de C e gamma.',
      },
    ],
    correta: 1,
  },
  {
    id: 'svm-q5',
    enunciado: html`
      <p>Uma SVM com kernel RBF acerta 100% no treino e 72% no teste. Qual é o próximo passo?</p>
    `,
    alternativas: [
      {
        texto: 'Aumentar gamma e C, para o modelo acompanhar melhor os detalhes dos dados',
        explicacao: 'Ele já acompanha detalhes demais: decorou o treino. Isso aumentaria o overfitting.',
      },
      {
        texto: 'Diminuir gamma, C ou os dois, guiado pela validação cruzada',
        explicacao:
          'Correta. A distância entre treino e teste é overfitting. Gamma e C menores deixam a fronteira mais lisa.',
      },
      {
        texto: 'Testar vários valores de gamma e ficar com o de maior acurácia no teste',
        explicacao:
          'O teste deixaria de medir dados novos, porque a escolha já o usou. Escolha pela validação cruzada no treino.',
      },
      {
        texto: 'Manter o modelo, porque 100% no treino mostra que as classes são separáveis',
        explicacao:
          'Com gamma alto, o RBF separa quase qualquer treino, até com rótulos sorteados. O que vale é o teste.',
      },
    ],
    correta: 1,
  },
  {
    id: 'svm-q6',
    enunciado: html`
      <p>
        Uma SVM linear tem w = (2, 1) e b = −6. Qual é a classe do ponto (3, 2), e a que distância ele está da fronteira?
      </p>
    `,
    alternativas: [
      {
        texto: 'Classe +1, a 0,89 da fronteira',
        explicacao: 'Correta. f = 2·3 + 1·2 − 6 = 2, positivo. A distância é 2 ÷ √5 ≈ 0,89.',
      },
      {
        texto: 'Classe +1, a 2 da fronteira',
        explicacao: 'Esse 2 é o valor de f. Para virar distância, falta dividir pela norma de w, √5.',
      },
      {
        texto: 'Classe −1, a 0,89 da fronteira',
        explicacao: 'A distância está certa, mas f = 2 é positivo: o ponto está do lado +1.',
      },
      {
        texto: 'Classe +1, a 2,24 da fronteira',
        explicacao: '2,24 é a norma de w, √5. A distância é |f| dividido por ela.',
      },
    ],
    correta: 0,
  },
  {
    id: 'svm-q7',
    enunciado: html`
      <p>
        Você quer treinar <code>SVC(kernel='rbf')</code> com 5 milhões de linhas e 20 features. Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'O RBF não funciona com 20 features; ele pede pelo menos algumas centenas',
        explicacao: 'O RBF funciona com qualquer número de features. O que pesa é o número de linhas.',
      },
      {
        texto: 'O tempo de treino cresce entre o quadrado e o cubo do número de linhas',
        explicacao:
          'Correta. Com 10 vezes mais linhas, o treino leva de 100 a 1.000 vezes mais. Use LinearSVC, Nystroem ou outro modelo.',
      },
      {
        texto: 'Com tantas linhas, a margem some, e o modelo sempre decora o treino',
        explicacao: 'Mais dados reduzem o overfitting. A dificuldade aqui é o tempo e a memória.',
      },
      {
        texto: 'Nenhum: só os vetores de suporte contam, então o treino é rápido',
        explicacao:
          'Só se sabe quais são os vetores de suporte depois do treino. Até lá, é preciso comparar os pontos entre si.',
      },
    ],
    correta: 1,
  },
  {
    id: 'svm-q8',
    enunciado: html`
      <p>
        Na SVM, muitos pontos do treino não pesam nada na solução. Na regressão logística, todos pesam um pouco. De onde vem a
        diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'A SVM sorteia uma parte dos pontos em cada etapa do treino',
        explicacao: 'A SVM usa todos os pontos no treino. Os que ela ignora no fim não são sorteados.',
      },
      {
        texto: 'Só a SVM tem a penalidade L2, que zera o peso dos pontos distantes',
        explicacao:
          'A logística também costuma ter penalidade L2. E a L2 encolhe os coeficientes das features; não zera pontos.',
      },
      {
        texto: 'A perda hinge é zero a partir de y·f(x) = 1, e a logística nunca chega a zero',
        explicacao:
          'Correta. Um ponto do lado certo e fora da margem não custa nada, e movê-lo um pouco não muda a solução.',
      },
      {
        texto: 'A SVM prevê classes, e só um modelo de probabilidades precisa de todos os pontos',
        explicacao:
          'O que cada modelo devolve não explica isso. A causa é a forma da perda que o treino minimiza.',
      },
    ],
    correta: 2,
  },
  {
    id: 'svm-q9',
    enunciado: html`
      <p>Depois do treino com C = 10, um ponto tem α = 10. Onde ele está?</p>
    `,
    alternativas: [
      {
        texto: 'Dentro da margem ou do lado errado da fronteira',
        explicacao:
          'Correta. α = C é o peso máximo, o de quem viola a margem. Na borda exata, α costuma ficar entre 0 e C.',
      },
      {
        texto: 'Longe da fronteira, do lado certo, onde o modelo tem mais certeza',
        explicacao: 'Ali α = 0: esses pontos não influem na fronteira.',
      },
      {
        texto: 'À distância 10 da fronteira, porque α mede o afastamento',
        explicacao: 'α é o peso do ponto na solução. A distância é |f(x)| ÷ ‖w‖.',
      },
      {
        texto: 'Fora do modelo, porque α igual a C indica um ponto descartado',
        explicacao:
          'É o contrário: ele é vetor de suporte com o maior peso possível. O descartado tem α = 0.',
      },
    ],
    correta: 0,
  },
  {
    id: 'svm-q10',
    enunciado: html`
      <p>
        Para um cliente, a <code>decision_function</code> de um <code>SVC</code> com kernel RBF dá 1,3. O que isso quer dizer?
      </p>
    `,
    alternativas: [
      {
        texto: 'A probabilidade da classe positiva passou de 100%, sinal de um erro no modelo',
        explicacao: 'O escore não é uma probabilidade e pode ter qualquer valor, até negativo.',
      },
      {
        texto: 'A probabilidade da classe positiva é 79%, o valor da sigmoide em 1,3',
        explicacao:
          'A sigmoide direta não serve: a SVM não foi treinada para isso. Uma probabilidade pede calibração.',
      },
      {
        texto: 'Ele está do lado positivo e além da margem, mas o escore não é uma probabilidade',
        explicacao: 'Correta. f > 0 é o lado positivo, e f = 1 é a borda da margem.',
      },
      {
        texto: 'Ele está do lado positivo, mas dentro da margem, onde o modelo tem dúvida',
        explicacao: 'Dentro da margem, o escore fica entre −1 e 1. Com 1,3, ele já passou da borda.',
      },
    ],
    correta: 2,
  },
  {
    id: 'svm-q11',
    enunciado: html`
      <p>
        Uma SVM com kernel RBF recebe em produção um exemplo muito distante de tudo o que viu no treino. O que ela faz?
      </p>
    `,
    alternativas: [
      {
        texto: 'Dá um erro, porque o kernel não se calcula tão longe dos dados',
        explicacao: 'O kernel se calcula em qualquer lugar. Ele só fica muito perto de zero.',
      },
      {
        texto: 'Responde quase só com b, a mesma classe para qualquer coisa estranha, sem aviso',
        explicacao:
          'Correta. Todos os K tendem a 0, e sobra f(x) ≈ b. Por isso é preciso vigiar os dados que chegam.',
      },
      {
        texto: 'Responde com muita certeza, porque o ponto está longe da fronteira',
        explicacao:
          'Assim seria no kernel linear, em que |f(x)| cresce com a distância. No RBF, f(x) volta para b.',
      },
      {
        texto: 'Usa a classe do vetor de suporte mais próximo, como um k-NN com k = 1',
        explicacao: 'O mais próximo também tem K quase zero. O voto dele some diante de b.',
      },
    ],
    correta: 1,
  },
  {
    id: 'svm-q12',
    enunciado: html`
      <p>
        Num <code>SVC(probability=True)</code>, o <code>predict</code> diz classe 1, e o <code>predict_proba</code> dá 0,48
        para essa mesma classe. Como pode?
      </p>
    `,
    alternativas: [
      {
        texto: 'A classe vem do sinal de f(x), e a probabilidade, de outro ajuste',
        explicacao:
          'Correta. O ajuste de Platt passa uma sigmoide pelos escores, e o 0,5 dela não precisa cair em f(x) = 0.',
      },
      {
        texto: 'O predict usa um limiar menor que 0,5 quando a classe 1 é a mais rara',
        explicacao: 'O predict não usa a probabilidade nem muda de limiar: ele olha o sinal de f(x).',
      },
      {
        texto: 'Os dados não foram padronizados, e por isso as duas contas discordam',
        explicacao:
          'Padronizar costuma melhorar a SVM, mas a discordância também acontece com dados padronizados.',
      },
      {
        texto: 'O predict_proba arredonda os valores, e o número verdadeiro passa de 0,5',
        explicacao: 'Não há arredondamento: são dois cálculos diferentes sobre o mesmo escore.',
      },
    ],
    correta: 0,
  },
];
