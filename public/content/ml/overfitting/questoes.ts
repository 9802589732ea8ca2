/*
 * Holds the lesson's multiple-choice quiz as static data, built once when the module loads. The
 * statements go through the html tag, while options and explanations are ordinary strings, some
 * with code tags inside, so they need the same care with angle brackets as markup does. Each
 * option explains itself, right or wrong, and the explanations often reuse figures from their
 * statement. The questions follow the theory text closely: the learning-curve readings, the noise
 * floor, double descent and the optimism formula all come from there, so a change of definition or
 * notation in one has to be carried to the other.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The correta field is a zero-based position in alternativas, so reordering options means updating
 * it; in ov-q9 the value 3 picks the fourth option. The explanation at that position starts with
 * "Correta.", which gives a quick check after an edit. Numbers are repeated by hand. In ov-q13 the
 * answer is 2 × 10 × 2 ÷ 100 = 0,4, and the wrong options come from specific slips: dropping the
 * leading 2 gives 0,2, squaring σ² again gives 0,8, and dividing by d = 10 gives 4,0. Changing d,
 * n or σ² means recomputing all four options and their explanations.
 */
export const questoes: Questao[] = [
  {
    id: 'ov-q1',
    enunciado: html`<p>Um modelo tem 99% de acurácia no treino e 72% na validação. O que isso indica?</p>`,
    alternativas: [
      {
        texto: 'Underfitting: o modelo é simples demais e ainda precisa treinar por mais tempo',
        explicacao:
          'Um modelo simples demais erra também no treino. Este quase não erra lá, então mais treino não é o que falta.',
      },
      {
        texto: 'Overfitting: ele aprendeu detalhes do treino que não se repetem em dados novos',
        explicacao: 'Correta. O treino quase perfeito e a validação bem pior são o sinal de variância alta.',
      },
      {
        texto: 'Ruído irredutível: os 27 pontos de diferença vêm dos dados, e nenhum modelo os tira',
        explicacao:
          'O ruído limita o acerto em dados novos, mas não se mede pela distância entre treino e validação. Parte desses 27 pontos costuma cair com um modelo mais simples ou com mais dados.',
      },
      {
        texto: 'Vazamento de dados: a validação contém informação que faltou no treino',
        explicacao: 'O vazamento deixa a validação boa demais. Aqui ela está bem abaixo do treino.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ov-q2',
    enunciado: html`
      <p>
        Uma regressão linear tem R² de 0,30 no treino e 0,28 na validação. No gráfico, a relação entre a feature e o alvo é
        claramente curva. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Coletar dez vezes mais linhas, para a reta se aproximar da relação verdadeira',
        explicacao:
          'Com mais linhas, a reta fica mais estável, mas continua reta. O erro de forma não sai com dados.',
      },
      {
        texto: 'Aumentar a regularização, porque o modelo não está generalizando bem',
        explicacao:
          'Ele generaliza quase igual ao treino. A regularização deixaria a reta ainda mais rígida, e o problema é a rigidez.',
      },
      {
        texto: 'Usar um modelo mais flexível ou criar features novas, como termos polinomiais',
        explicacao:
          'Correta. Treino e validação são baixos e próximos: é underfitting, e falta ao modelo a forma da curva.',
      },
      {
        texto: 'Manter o modelo, porque a diferença entre treino e validação é de só 0,02',
        explicacao:
          'A distância pequena diz que não há overfitting. Ela não diz que o modelo é bom: 0,28 continua baixo.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ov-q3',
    enunciado: html`
      <p>
        Na curva de aprendizado de um modelo, o erro de treino e o de validação se encontram cedo, num valor alto, bem
        acima do piso de ruído, e dali em diante seguem juntos. O que isso diz?
      </p>
    `,
    alternativas: [
      {
        texto: 'O viés é alto, e coletar mais dados quase não vai ajudar',
        explicacao:
          'Correta. O modelo já aprendeu tudo o que a sua forma permite. Para melhorar, ele precisa ser mais flexível ou ter features melhores.',
      },
      {
        texto: 'A variância é alta, e coletar mais dados vai baixar as duas curvas',
        explicacao:
          'Na variância alta, as curvas ficam afastadas e se aproximam com os dados. Estas já se encontraram.',
      },
      {
        texto: 'O modelo está equilibrado, porque os dois erros terminam iguais',
        explicacao: 'Errar igual nos dois lugares não é acertar. O valor em que elas se encontram é alto.',
      },
      {
        texto: 'O modelo chegou ao ruído dos dados, e nenhum outro faria melhor',
        explicacao:
          'O piso de ruído está bem abaixo do ponto em que as curvas se encontraram. Um modelo mais flexível pode chegar mais perto dele.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ov-q4',
    enunciado: html`
      <p>
        O erro de treino é quase zero, e o de validação, muito maior. A distância entre os dois diminui conforme o treino
        cresce. Qual é o diagnóstico?
      </p>
    `,
    alternativas: [
      {
        texto: 'Viés alto: convém trocar por um modelo mais flexível, com mais parâmetros',
        explicacao:
          'Um erro de treino quase zero mostra que flexibilidade não falta. Mais flexibilidade tende a aumentar a variância.',
      },
      {
        texto: 'Variância alta: mais dados ou mais regularização devem ajudar',
        explicacao:
          'Correta. O modelo se ajusta demais a cada treino. Com mais linhas, sobra menos espaço para decorar o ruído.',
      },
      {
        texto: 'Ruído alto: o erro de validação já está no menor valor possível',
        explicacao: 'Se estivesse no menor valor possível, ele não continuaria caindo com mais dados.',
      },
      {
        texto: 'Vazamento: o modelo viu no treino as respostas da validação',
        explicacao: 'Nesse caso o erro de validação também seria muito baixo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ov-q5',
    enunciado: html`
      <p>
        Uma <code>LogisticRegression</code> com <code>C=100</code> está com overfitting. Que mudança em <code>C</code> ataca
        o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Aumentar para 1000, para punir mais os pesos grandes',
        explicacao:
          'Isso valeria para o <code>alpha</code> do Ridge. O <code>C</code> é o inverso: aumentar enfraquece a punição.',
      },
      {
        texto: 'Diminuir para 1, o que fortalece a regularização',
        explicacao:
          'Correta. <code>C</code> é o inverso da regularização: quanto menor, mais simples o modelo.',
      },
      {
        texto: 'Manter em 100, porque <code>C</code> só muda a velocidade do treino',
        explicacao:
          '<code>C</code> muda o que o treino minimiza, e portanto os pesos. Quem limita as iterações é <code>max_iter</code>.',
      },
      {
        texto: 'Passar para 0, o que desliga a regularização por completo',
        explicacao:
          'O scikit-learn nem aceita <code>C=0</code>. Para desligar a regularização, <code>C</code> teria de ser enorme, e isso pioraria o overfitting.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ov-q6',
    enunciado: html`<p>Em erro = viés² + variância + ruído irredutível, o que é o ruído irredutível?</p>`,
    alternativas: [
      {
        texto: 'O erro que sobra quando o modelo é simples demais para os dados',
        explicacao: 'Esse é o viés. Ele diminui com um modelo mais flexível.',
      },
      {
        texto: 'A parte que vem dos próprios dados e que nenhum modelo consegue tirar',
        explicacao:
          'Correta. São erros de medição e causas que nenhuma coluna registra. Só outros dados o diminuem.',
      },
      {
        texto: 'O quanto as previsões mudam quando se troca a amostra de treino',
        explicacao: 'Essa é a variância. Ela diminui com mais dados, regularização ou bagging.',
      },
      {
        texto: 'O erro de treino que resta depois de ajustar todos os hiperparâmetros',
        explicacao:
          'O erro de treino pode chegar a zero, abaixo do ruído, porque o modelo consegue decorá-lo. O irredutível aparece em dados novos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ov-q7',
    enunciado: html`<p>Qual é a diferença entre a curva de validação e a curva de aprendizado?</p>`,
    alternativas: [
      {
        texto: 'A de validação usa só os dados de validação, e a de aprendizado, só os de treino',
        explicacao: 'As duas mostram as duas notas, a do treino e a da validação. Muda o eixo horizontal.',
      },
      {
        texto: 'A de validação varia um hiperparâmetro, e a de aprendizado varia o tamanho do treino',
        explicacao:
          'Correta. A primeira escolhe a complexidade do modelo. A segunda diz se vale a pena conseguir mais dados.',
      },
      {
        texto: 'A de validação varia o tamanho do treino, e a de aprendizado varia um hiperparâmetro',
        explicacao: 'É o contrário: o modelo "aprende" conforme recebe mais exemplos.',
      },
      {
        texto: 'A de validação serve para classificação, e a de aprendizado, para regressão',
        explicacao: 'As duas servem para qualquer modelo que tenha uma nota.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ov-q8',
    enunciado: html`
      <p>No k-NN, o que acontece com k = 1 e com k igual ao número de exemplos de treino?</p>
    `,
    alternativas: [
      {
        texto: 'k = 1 tende ao overfitting; k = n tem underfitting e prevê sempre a classe majoritária',
        explicacao:
          'Correta. Com um vizinho, cada exemplo errado manda na sua vizinhança. Com todos, a votação é sempre a mesma.',
      },
      {
        texto: 'k = 1 tem underfitting, porque usa pouca informação; k = n tende ao overfitting',
        explicacao: 'É o contrário. Usar um só vizinho deixa a fronteira mais recortada, e não mais simples.',
      },
      {
        texto: 'Os dois tendem ao overfitting, porque o k-NN guarda todos os exemplos de treino',
        explicacao:
          'Guardar os exemplos não basta para decorar. Com k = n, a resposta nem depende do ponto que se quer prever.',
      },
      {
        texto: 'k = 1 tende ao overfitting; k = n é o melhor, porque ouve o maior número de vizinhos',
        explicacao:
          'A primeira parte está certa. Mas ouvir todos inclui os mais distantes, que nada dizem sobre o ponto.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ov-q9',
    enunciado: html`<p>Qual destas medidas <strong>não</strong> combate o overfitting de uma árvore de decisão?</p>`,
    alternativas: [
      {
        texto: 'Limitar a profundidade com <code>max_depth</code>',
        explicacao: 'Combate: com menos perguntas em fila, a árvore não consegue isolar cada exemplo.',
      },
      {
        texto: 'Exigir mais exemplos por folha com <code>min_samples_leaf</code>',
        explicacao:
          'Combate: cada previsão vira a média de vários exemplos, e o ruído deles se cancela em parte.',
      },
      {
        texto: 'Treinar muitas árvores em amostras diferentes e combinar as respostas',
        explicacao:
          'Combate: é o bagging, a ideia da floresta aleatória. A média varia menos que cada árvore.',
      },
      {
        texto: 'Deixar a árvore crescer até que todas as folhas sejam puras',
        explicacao:
          'Correta. Com folhas puras, a árvore acerta todo o treino, inclusive os exemplos que são ruído.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ov-q10',
    enunciado: html`
      <p>
        Uma floresta aleatória tem acurácia 1,00 no treino e 0,82 na validação. Com <code>min_samples_leaf</code> maior, os
        números passam a 0,86 e 0,81. Qual versão escolher?
      </p>
    `,
    alternativas: [
      {
        texto: 'A segunda, porque a distância entre treino e validação caiu de 0,18 para 0,05',
        explicacao:
          'A distância caiu porque o treino piorou. Em dados novos, que são os que importam, nada foi ganho.',
      },
      {
        texto: 'A primeira, ou tratar como empate, porque quem decide é a validação',
        explicacao:
          'Correta. A distância grande é normal em florestas: cada árvore decora, e a média cancela boa parte disso.',
      },
      {
        texto: 'Nenhuma, porque acertar 100% do treino prova que a floresta não serve',
        explicacao:
          'O treino perfeito não prova nada sozinho. A mesma floresta tem a maior nota de validação das duas.',
      },
      {
        texto: 'A primeira, porque a acurácia de treino dela é a maior das duas',
        explicacao:
          'A escolha coincide, mas o motivo está errado. Uma árvore que decora tudo também tem 1,00 no treino.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ov-q11',
    enunciado: html`
      <p>
        A mesma peça, medida várias vezes, dá valores com variância 9. O melhor modelo tem erro quadrático médio de 9,5 na
        validação. Onde investir?
      </p>
    `,
    alternativas: [
      {
        texto: 'Num modelo mais flexível, porque um erro de 9,5 ainda está longe de zero',
        explicacao: 'Zero não é alcançável: 9 desses 9,5 são o medidor discordando de si mesmo.',
      },
      {
        texto: 'Em mais peças para o treino, porque mais dados sempre baixam o erro',
        explicacao: 'Mais peças podem tirar, no máximo, o 0,5 que sobra acima do ruído.',
      },
      {
        texto: 'Numa medição melhor, porque o modelo já quase chegou ao ruído',
        explicacao: 'Correta. O piso é 9 e o modelo está em 9,5. Só um medidor mais preciso baixa esse piso.',
      },
      {
        texto: 'Em mais regularização, porque o erro do modelo passou da variância do medidor',
        explicacao: 'Todo modelo fica acima do piso, em média. Passar 0,5 dele não é sinal de overfitting.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ov-q12',
    enunciado: html`
      <p>
        Uma regressão sem penalidade tem 100 linhas de treino. O número de parâmetros passa de 100 e continua crescendo, e,
        entre as soluções possíveis, fica-se com a de menor norma. O que costuma acontecer com o erro de teste?
      </p>
    `,
    alternativas: [
      {
        texto: 'Tem um pico perto de 100 parâmetros e depois volta a cair',
        explicacao:
          'Correta. É a dupla descida. No pico, uma única solução passa por todos os pontos; depois dele, há infinitas, e a de menor norma é mais suave.',
      },
      {
        texto: 'Cresce sem parar, porque cada parâmetro a mais aumenta a variância',
        explicacao:
          'É o que o U clássico faria esperar. Depois do pico, porém, a solução de menor norma varia menos, e não mais.',
      },
      {
        texto: 'Cai a zero em 100 parâmetros, quando o erro de treino também zera',
        explicacao:
          'O erro de treino zera, mas à custa de pesos enormes que seguem o ruído. É onde o teste fica pior.',
      },
      {
        texto: 'Fica constante a partir de 100, porque o treino já está todo explicado',
        explicacao:
          'O erro de treino fica em zero, mas a solução continua mudando, e o erro de teste muda com ela.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ov-q13',
    enunciado: html`
      <p>
        Um modelo linear tem d = 10 parâmetros, n = 100 linhas e ruído de variância σ² = 2. Quanto o erro de treino é
        otimista, em média, pela fórmula do artigo?
      </p>
    `,
    alternativas: [
      {
        texto: '0,2',
        explicacao: 'Faltou o 2 da fórmula: 10 × 2 ÷ 100 = 0,2 usa só o σ².',
      },
      {
        texto: '0,4',
        explicacao: 'Correta. 2 × d × σ² ÷ n = 2 × 10 × 2 ÷ 100 = 0,4.',
      },
      {
        texto: '0,8',
        explicacao: 'Aqui o σ² entrou ao quadrado: 2 × 10 × 4 ÷ 100. O 2 do enunciado já é a variância.',
      },
      {
        texto: '4,0',
        explicacao: 'Esse é o resultado de dividir por 10, o número de parâmetros. A divisão é por n = 100.',
      },
    ],
    correta: 1,
  },
];
