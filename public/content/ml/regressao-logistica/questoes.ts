/*
 * Holds the multiple-choice questions of the lesson as plain data, with no logic of its own. A
 * question pairs a statement built with the html tag with four alternatives, and an alternative
 * carries its own explanation, so a wrong choice can be answered by the mistake behind it. The
 * position in correta links the question to its right alternative. The numbers in the explanations
 * are typed and not computed, so changing a value in a statement means reworking the answers by
 * hand.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta counts from zero: in rlog-q11 it is 2, the third alternative, where 10/(10 + 90) = 0,1.
 * Reordering alternatives means updating it, and also keeping it on the one whose explanation
 * opens with "Correta". Wrong numbers come from specific slips, such as 90/100 for the inverted
 * fraction and 10/90 ≈ 0,11 for the odds threshold, so they must be recomputed with the statement.
 * Alternatives and explanations are ordinary strings without tags, which is why powers appear
 * there as Unicode characters or in words, while statements can use sup and code. The ids must
 * stay unique.
 */
export const questoes: Questao[] = [
  {
    id: 'rlog-q1',
    enunciado: html`<p>O que a regressão logística faz?</p>`,
    alternativas: [
      {
        texto: 'Prevê um valor contínuo, como a regressão linear, mas com uma curva no lugar da reta',
        explicacao:
          'O nome engana. O que sai é a probabilidade de uma classe, e o alvo do treino é 0 ou 1, não um valor contínuo.',
      },
      {
        texto: 'Estima a probabilidade da classe positiva, que um limiar transforma em classe',
        explicacao:
          'Correta. O escore linear z passa pela sigmoide e vira uma probabilidade. Com um limiar, o modelo classifica.',
      },
      {
        texto: 'Agrupa exemplos parecidos em duas classes, sem precisar de rótulos',
        explicacao:
          'Isso é agrupamento, um método não supervisionado. A regressão logística aprende com exemplos rotulados.',
      },
      {
        texto: 'Classifica exemplos cujas features são todas categóricas, como sim ou não',
        explicacao:
          'Quem é categórico é o alvo. As features podem ser números, e as categóricas entram por one-hot.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rlog-q2',
    enunciado: html`<p>Quanto vale σ(0), a sigmoide em z = 0?</p>`,
    alternativas: [
      {
        texto: '0, porque o escore zero corresponde à probabilidade zero',
        explicacao: 'A sigmoide só se aproxima de 0 quando z vai a −∞. Ela nunca chega lá.',
      },
      {
        texto: '0,5, e por isso z = 0 é a fronteira quando o limiar é 0,5',
        explicacao: 'Correta. e⁰ = 1, então σ(0) = 1/(1 + 1) = 0,5. É o ponto da dúvida total.',
      },
      {
        texto: '1, porque e elevado a zero é 1',
        explicacao: 'e⁰ é mesmo 1, mas ele entra no denominador: 1/(1 + 1). A sigmoide nunca chega a 1.',
      },
      {
        texto: 'Depende dos pesos w e b que o modelo aprendeu',
        explicacao:
          'Os pesos decidem qual z cada exemplo recebe. Dado z, a sigmoide é sempre a mesma função.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rlog-q3',
    enunciado: html`
      <p>
        Um modelo prevê se um aluno passa com z = 1,2·horas − 4,5 e limiar 0,5. A partir de quantas horas de estudo a previsão é
        "passa"?
      </p>
    `,
    alternativas: [
      {
        texto: '1,2 hora',
        explicacao:
          'Esse é o coeficiente, quanto z sobe a cada hora. Com 1,2 hora, z = −3,06, bem abaixo de 0.',
      },
      {
        texto: '3,75 horas',
        explicacao: 'Correta. Com limiar 0,5, a previsão muda em z = 0: 1,2·horas ≥ 4,5, e 4,5/1,2 = 3,75.',
      },
      {
        texto: '4,5 horas',
        explicacao:
          'Faltou dividir pelo coeficiente. Com 4,5 horas, z = 0,9, e a fronteira já ficou para trás.',
      },
      {
        texto: '5,4 horas',
        explicacao: 'Isso é 4,5 vezes 1,2. Para isolar as horas em 1,2·horas = 4,5, divida.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rlog-q4',
    enunciado: html`
      <p>Um banco baixa o limiar do seu modelo de fraude de 0,5 para 0,3. O que acontece?</p>
    `,
    alternativas: [
      {
        texto: 'O recall sobe ou fica igual, e a precisão tende a cair',
        explicacao:
          'Correta. Mais compras são acusadas: entram fraudes que escapavam e, junto, mais compras boas.',
      },
      {
        texto: 'A precisão sobe, e o recall tende a cair',
        explicacao:
          'É o que costuma acontecer ao subir o limiar, quando o modelo só acusa os casos mais claros.',
      },
      {
        texto: 'As probabilidades de fraude diminuem, e menos compras são acusadas',
        explicacao:
          'As probabilidades não mudam, só o corte. E, com um corte mais baixo, mais compras são acusadas.',
      },
      {
        texto: 'Nada, até o modelo ser treinado de novo com o limiar novo',
        explicacao: 'O limiar é aplicado depois da previsão. Ele não faz parte do treino.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rlog-q5',
    enunciado: html`
      <p>
        Num modelo de inadimplência, o peso do número de atrasos é 0,7, e e<sup>0,7</sup> ≈ 2. O que isso diz, com as outras
        features fixas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cada atraso a mais soma 0,7 à probabilidade de inadimplência',
        explicacao:
          'O peso soma 0,7 às log-odds. Se somasse à probabilidade, dois atrasos já a levariam além de 1.',
      },
      {
        texto: 'Cada atraso a mais multiplica por cerca de 2 as odds de inadimplência',
        explicacao:
          'Correta. As log-odds sobem 0,7, então as odds p/(1 − p) são multiplicadas por e elevado a 0,7, cerca de 2.',
      },
      {
        texto: 'Cada atraso a mais dobra a probabilidade de inadimplência',
        explicacao:
          'Dobram as odds. De p = 0,5, com odds 1, vai-se a odds 2, que são p = 0,67, e não 1. Só com p bem pequeno as duas coisas se parecem.',
      },
      {
        texto: 'O número de atrasos explica 70% dos casos de inadimplência',
        explicacao: 'O peso não é uma fração explicada. Ele diz quanto as log-odds mudam a cada atraso.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rlog-q6',
    enunciado: html`
      <p>Por que não usar a regressão linear comum quando o alvo é 0 ou 1 e se quer uma probabilidade?</p>
    `,
    alternativas: [
      {
        texto: 'Porque os mínimos quadrados não têm solução quando y só assume dois valores',
        explicacao: 'Têm, e a conta é a mesma de sempre. O problema está no que a reta prevê.',
      },
      {
        texto: 'Porque ela pode prever menos que 0 e mais que 1, e a sigmoide não',
        explicacao: 'Correta. A reta não tem limites. A sigmoide espreme qualquer z para entre 0 e 1.',
      },
      {
        texto: 'Porque ela só aceita uma feature, e classificar costuma exigir várias',
        explicacao: 'As duas aceitam quantas features se queira, e as duas somam pesos vezes features.',
      },
      {
        texto: 'Porque ela é lenta demais para bases grandes, e a logística tem fórmula fechada',
        explicacao: 'É o contrário: a linear tem fórmula fechada, e a logística precisa de um otimizador.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rlog-q7',
    enunciado: html`
      <p>
        Numa <code>LogisticRegression</code> do scikit-learn, você troca <code>C=1.0</code> por <code>C=0.01</code>. O que
        acontece com os pesos?
      </p>
    `,
    alternativas: [
      {
        texto: 'Encolhem, porque a regularização fica mais forte',
        explicacao:
          'Correta. C é o inverso da força da regularização: quanto menor, mais a penalidade L2 pesa.',
      },
      {
        texto: 'Crescem, porque a regularização fica mais fraca',
        explicacao:
          'Seria assim se C fosse a força da penalidade, como o alpha do Ridge. No scikit-learn, C é o inverso dela.',
      },
      {
        texto: 'Vários passam a ser exatamente zero, e o modelo seleciona features',
        explicacao: 'Quem zera pesos é a penalidade L1. A padrão é a L2, que encolhe todos sem zerar nenhum.',
      },
      {
        texto: 'Continuam iguais, porque C só controla quando o otimizador para',
        explicacao: 'Quem controla a parada são tol e max_iter. C faz parte da função que se minimiza.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rlog-q8',
    enunciado: html`
      <p>Por que a regressão logística é treinada com o log loss, e não com o erro quadrático médio (MSE)?</p>
    `,
    alternativas: [
      {
        texto: 'Porque o MSE não pode ser calculado quando o alvo é 0 ou 1',
        explicacao:
          'Pode: é o escore de Brier, que serve para avaliar probabilidades. Como função de treino, ele é pior.',
      },
      {
        texto: 'Porque ele vem da máxima verossimilhança, é convexo com a sigmoide e pune erros confiantes',
        explicacao:
          'Correta. Se y = 1 e o modelo diz 0,001, o log loss cobra 6,9, e o MSE, 0,998. Com a sigmoide, o MSE ainda cria regiões planas, em que o treino pode empacar.',
      },
      {
        texto: 'Porque ele conta diretamente os erros de classificação, que é o que se quer diminuir',
        explicacao:
          'Quem conta erros é a acurácia. O log loss olha a probabilidade: acertar com 0,51 custa mais que acertar com 0,99.',
      },
      {
        texto: 'Porque com ele existe uma fórmula fechada para os pesos, e com o MSE não',
        explicacao:
          'Nenhum dos dois tem fórmula fechada com a sigmoide. O log loss também precisa de um otimizador.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rlog-q9',
    enunciado: html`
      <p>
        Uma reta separa perfeitamente as duas classes do treino, e a regressão logística é treinada <strong>sem
        regularização</strong>. O que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'O treino para logo, com pesos moderados, porque já não há erros a corrigir',
        explicacao:
          'O log loss não para no acerto. Subir uma probabilidade de 0,9 para 0,99 ainda o diminui, e os pesos continuam crescendo.',
      },
      {
        texto: 'Os pesos crescem sem limite, e as probabilidades vão para 0% e 100%',
        explicacao:
          'Correta. Aumentar os pesos sempre diminui um pouco o log loss, que tende a zero sem ter mínimo. A regularização padrão do scikit-learn evita isso.',
      },
      {
        texto: 'Os pesos vão a zero, porque qualquer reta entre as classes serve',
        explicacao: 'Com pesos zero, todo mundo recebe a mesma probabilidade, e o log loss é alto.',
      },
      {
        texto: 'O modelo chega às probabilidades verdadeiras, já que não erra nenhum exemplo',
        explicacao:
          'Acertar todas as classes do treino não calibra nada. O modelo fica certo demais do que viu em poucos exemplos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rlog-q10',
    enunciado: html`
      <p>
        Um modelo de três classes dá os escores A = 2,0, B = 1,0 e C = 0,1. Pela softmax, qual é a probabilidade de A? Use e² ≈
        7,39,
        e ≈ 2,72 e e<sup>0,1</sup> ≈ 1,11.
      </p>
    `,
    alternativas: [
      {
        texto: '0,66',
        explicacao: 'Correta. 7,39/(7,39 + 2,72 + 1,11) = 7,39/11,22 ≈ 0,66.',
      },
      {
        texto: '0,65',
        explicacao:
          'Isso é 2,0/3,1, a divisão dos escores crus. Com escores negativos, essa conta nem daria probabilidades.',
      },
      {
        texto: '0,88',
        explicacao: 'Isso é σ(2), a sigmoide só do escore de A. A softmax compara A com as outras classes.',
      },
      {
        texto: '2,0',
        explicacao: 'Esse é o escore. Uma probabilidade nunca passa de 1.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rlog-q11',
    enunciado: html`
      <p>
        Uma empresa oferece um desconto a quem pode cancelar. Dar o desconto a quem ia ficar (falso positivo) custa R$ 10. Não
        dar a quem ia cancelar (falso negativo) custa R$ 90. Com probabilidades calibradas, qual é o melhor limiar?
      </p>
    `,
    alternativas: [
      {
        texto: '0,5',
        explicacao: 'Esse é o limiar para custos iguais. Aqui, um erro custa nove vezes o outro.',
      },
      {
        texto: '0,9',
        explicacao:
          'A fração está invertida: 90/100. Com esse limiar, quase ninguém receberia o desconto, e o erro caro seria o mais comum.',
      },
      {
        texto: '0,1',
        explicacao: 'Correta. p* = C_FP/(C_FP + C_FN) = 10/(10 + 90) = 0,1.',
      },
      {
        texto: '0,11',
        explicacao:
          'Isso é 10/90, a razão entre os custos. Ela é o limiar das odds; o da probabilidade divide pela soma.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rlog-q12',
    enunciado: html`
      <p>
        Num modelo de doença cardíaca só com a feature "fumante", o coeficiente é positivo. Quando a idade entra no modelo, ele
        fica negativo. Nesses dados, os fumantes são mais velhos. Qual é a explicação mais provável?
      </p>
    `,
    alternativas: [
      {
        texto:
          'O otimizador não convergiu: incluir uma feature muda o tamanho dos coeficientes, mas nunca o sinal de um que já estava no modelo',
        explicacao:
          'O sinal pode mudar num ajuste perfeito. Cada coeficiente depende das outras features que estão no modelo.',
      },
      {
        texto: 'Confundimento: parte do efeito da idade estava sendo atribuída ao fumo',
        explicacao:
          'Correta. Fumo e idade andam juntos nesses dados. Com a idade no modelo, o coeficiente compara pessoas da mesma idade.',
      },
      {
        texto: 'Fumar protege o coração, e o primeiro modelo escondia isso',
        explicacao:
          'O coeficiente negativo também não é prova de causa. Outras variáveis de fora, como a saúde de quem parou de fumar, podem estar por trás.',
      },
      {
        texto: 'A idade não foi padronizada, e a escala dela inverteu o outro sinal',
        explicacao:
          'Sem regularização, mudar a escala da idade só muda o coeficiente da idade. O do fumo continua o mesmo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rlog-q13',
    enunciado: html`
      <p>
        Você precisa do erro padrão e do intervalo de confiança de cada coeficiente de uma regressão logística. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ler o atributo coef_ do scikit-learn, que traz o coeficiente e o erro padrão de cada feature',
        explicacao: 'O coef_ só traz os coeficientes. O scikit-learn não calcula a incerteza deles.',
      },
      {
        texto:
          'Treinar o modelo várias vezes com os mesmos dados e medir quanto os coeficientes variam de um treino para outro',
        explicacao:
          'Com os mesmos dados, os coeficientes saem iguais. Seria preciso reamostrar os dados a cada vez, como no bootstrap.',
      },
      {
        texto: 'Ajustar sem penalidade no statsmodels, com sm.Logit, e ler o resumo',
        explicacao:
          'Correta. O resumo traz o erro padrão, o z e o intervalo, que saem de (XᵀWX)⁻¹. Essa conta vale para o ajuste sem regularização.',
      },
      {
        texto: 'Usar o predict_proba, já que probabilidades perto de 0,5 indicam coeficientes incertos',
        explicacao:
          'A probabilidade fala de um exemplo, não de um coeficiente. Com muitos dados, um coeficiente é preciso mesmo que os exemplos sejam duvidosos.',
      },
    ],
    correta: 2,
  },
];
