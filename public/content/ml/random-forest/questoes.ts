/*
 * Holds the multiple-choice questions on random forests as pure data, with no logic of its own.
 * The sequence goes from what sets the method apart from bagging, through variance and out-of-bag
 * estimates, to library defaults and calibration. Question text passes through the `html` template
 * because it contains markup, while answers and explanations are plain strings without tags. Every
 * alternative, right or wrong, has an explanation, and the wrong ones usually address the specific
 * misconception behind that choice.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based index into `alternativas`: 1 marks the second option, and `rf-q11`
 * uses 3 for the last of four. Reordering options means updating it, and the explanation it points
 * to is the one starting with "Correta.". Keep each id unique. Numeric distractors derive from the
 * statement, so they change with it: in `rf-q5` the mean is 2.9 / 5 = 0.58 and the vote share 3 /
 * 5 = 0.60; in `rf-q10`, 0.368 · 400 ≈ 147 trees skip the row and the other 253 trained on it.
 */
export const questoes: Questao[] = [
  {
    id: 'rf-q1',
    enunciado: html`<p>O que a random forest acrescenta ao bagging comum de árvores?</p>`,
    alternativas: [
      {
        texto: 'Cada árvore nova corrige os erros das anteriores',
        explicacao: 'Isso é boosting. Na floresta, as árvores treinam em separado e nenhuma sabe das outras.',
      },
      {
        texto: 'Cada corte só considera algumas features, sorteadas na hora',
        explicacao:
          'Correta. O bootstrap já existe no bagging. O sorteio de features deixa as árvores menos correlacionadas.',
      },
      {
        texto: 'Um segundo modelo aprende a combinar as respostas das árvores',
        explicacao: 'Isso é stacking. A floresta não aprende a combinar: tira a média simples.',
      },
      {
        texto: 'Uma única árvore cresce até o fim, sem nenhuma poda',
        explicacao:
          'As árvores da floresta costumam ser profundas, mas são muitas. Uma só, sem poda, decora o treino.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rf-q2',
    enunciado: html`<p>Por que as árvores de uma floresta precisam ser pouco correlacionadas?</p>`,
    alternativas: [
      {
        texto: 'Porque árvores correlacionadas não podem ser treinadas em paralelo',
        explicacao:
          'O treino em paralelo depende de uma árvore não precisar do resultado da outra. As previsões podem ser parecidas.',
      },
      {
        texto: 'Porque árvores parecidas erram juntas, e o voto não cancela os erros',
        explicacao:
          'Correta. O ganho da média vem de erros em lugares diferentes. Cem árvores iguais valem por uma.',
      },
      {
        texto: 'Porque, sem correlação, cada árvore sozinha acerta mais',
        explicacao:
          'É o contrário: o sorteio que as diferencia costuma piorar cada árvore. Quem melhora é o conjunto.',
      },
      {
        texto: 'Porque a correlação entre as árvores aumenta o viés da média',
        explicacao:
          'O viés da média é o mesmo de cada árvore, com ou sem correlação. O que a correlação segura no alto é a variância.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rf-q3',
    enunciado: html`<p>O que o <code>oob_score_</code> de uma <code>RandomForestClassifier</code> mede?</p>`,
    alternativas: [
      {
        texto: 'A acurácia da floresta nas linhas em que ela treinou',
        explicacao:
          'Essa seria a acurácia no treino, quase sempre perto de 100%. No OOB, cada linha só é avaliada por árvores que não a viram.',
      },
      {
        texto: 'A acurácia de cada linha nas árvores que não a sortearam',
        explicacao:
          'Correta. Cerca de 37% das linhas ficam fora de cada bootstrap. É uma validação que já vem embutida.',
      },
      {
        texto: 'A importância média das features que ficaram fora dos cortes',
        explicacao:
          'Importâncias estão em feature_importances_. O que fica fora do bootstrap são linhas, não colunas.',
      },
      {
        texto: 'A fração das árvores que votaram na classe vencedora',
        explicacao: 'Isso diz quanto as árvores concordam numa previsão, não se ela está certa.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rf-q4',
    enunciado: html`<p>Você aumenta uma floresta de 100 para 1.000 árvores. O que esperar?</p>`,
    alternativas: [
      {
        texto: 'Overfitting, porque o modelo fica dez vezes mais complexo',
        explicacao:
          'Somar árvores à média reduz a variância. O que pode causar overfitting é o tamanho de cada árvore, não a quantidade.',
      },
      {
        texto: 'Um resultado mais estável, com ganhos cada vez menores e um custo maior',
        explicacao:
          'Correta. A variância se aproxima do piso ρ·σ². Depois dele, mais árvores só gastam tempo e memória.',
      },
      {
        texto: 'Uma acurácia menor, porque as árvores novas discordam das antigas',
        explicacao: 'A discordância é justamente o que a média aproveita: erros diferentes se cancelam.',
      },
      {
        texto: 'Um modelo mais interpretável, porque as regras se repetem nas árvores',
        explicacao:
          'As árvores são diferentes de propósito. Mil conjuntos de regras são mais difíceis de ler que cem.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rf-q5',
    enunciado: html`
      <p>
        Cinco árvores dão a um cliente as probabilidades 0,9, 0,6, 0,4, 0,7 e 0,3 da classe positiva. O que a floresta do
        scikit-learn devolve em <code>predict_proba</code> e em <code>predict</code>?
      </p>
    `,
    alternativas: [
      {
        texto: '0,58 e a classe positiva',
        explicacao: 'Correta. A média é 2,9 / 5 = 0,58, acima de 0,5.',
      },
      {
        texto: '0,60 e a classe positiva',
        explicacao:
          'Essa é a fração dos votos, 3 de 5. O scikit-learn tira a média das probabilidades, não dos votos.',
      },
      {
        texto: '0,90 e a classe positiva',
        explicacao:
          'Essa é a probabilidade da árvore mais confiante. Todas entram na média com o mesmo peso.',
      },
      {
        texto: '0,40 e a classe negativa',
        explicacao: 'Essa é a resposta de uma árvore só, a terceira. A floresta usa as cinco.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rf-q6',
    enunciado: html`<p>Qual é a principal desvantagem de uma random forest diante de uma árvore só?</p>`,
    alternativas: [
      {
        texto: 'Ela exige que as features estejam na mesma escala',
        explicacao:
          'Cada corte compara uma feature com um limiar. A escala não importa, nem na árvore, nem na floresta.',
      },
      {
        texto: 'Ela é menos interpretável: ninguém lê centenas de árvores',
        explicacao:
          'Correta. Uma árvore rasa cabe numa página. Na floresta, a previsão é a média de centenas de caminhos.',
      },
      {
        texto: 'Ela sofre mais com o overfitting, por ter muito mais nós no total',
        explicacao:
          'É o contrário: a média das árvores reduz a variância, que é o que faz uma árvore só decorar.',
      },
      {
        texto: 'Ela só serve para classificar, porque depende de um voto',
        explicacao: 'Na regressão, a floresta tira a média das previsões. É o RandomForestRegressor.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rf-q7',
    enunciado: html`
      <p>Cada árvore treina num bootstrap do tamanho do treino. Que fração das linhas fica fora dele, em média?</p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 63%',
        explicacao: 'Essa é a fração das linhas que entram ao menos uma vez: 1 − 0,368.',
      },
      {
        texto: 'Cerca de 37%',
        explicacao:
          'Correta. A chance de não sair em nenhum dos n sorteios é (1 − 1/n)ⁿ, que tende a e⁻¹ ≈ 0,368.',
      },
      {
        texto: 'Cerca de 50%',
        explicacao:
          'Entrar e ficar de fora não são igualmente prováveis: são n sorteios, e basta sair em um para entrar.',
      },
      {
        texto: 'Nenhuma, porque a amostra tem o tamanho do treino',
        explicacao: 'O sorteio é com reposição. Como algumas linhas se repetem, outras ficam sem lugar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rf-q8',
    enunciado: html`
      <p>
        Cada árvore tem variância σ² = 1, e a correlação entre duas quaisquer é ρ = 0,3. Com infinitas árvores, qual é a
        variância da média?
      </p>
    `,
    alternativas: [
      {
        texto: '0, porque a média cancela toda a variância',
        explicacao: 'Só com árvores independentes, ρ = 0. O que elas têm em comum não se cancela.',
      },
      {
        texto: '0,3, o piso que a média não consegue baixar',
        explicacao: 'Correta. O termo (1 − ρ)·σ²/B some, e sobra ρ·σ² = 0,3 · 1.',
      },
      {
        texto: '0,7, a parte que as árvores não têm em comum',
        explicacao: 'Esse é o (1 − ρ)·σ², que é dividido por B. É justamente a parte que desaparece.',
      },
      {
        texto: '1, porque cada árvore continua com a mesma variância',
        explicacao: 'Cada árvore continua, mas a média varia menos que elas sempre que ρ é menor que 1.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rf-q9',
    enunciado: html`
      <p>
        Você usa <code>RandomForestRegressor()</code> com os valores padrão e p features. Quantas cada corte considera?
      </p>
    `,
    alternativas: [
      {
        texto: '√p, sorteadas a cada corte',
        explicacao: "Esse é o padrão do RandomForestClassifier, max_features='sqrt'. O da regressão é outro.",
      },
      {
        texto: 'p/3, sorteadas a cada corte',
        explicacao: 'É o que o livro recomenda para a regressão, mas é preciso pedir: max_features=0.33.',
      },
      {
        texto: 'Todas as p: na prática, é bagging',
        explicacao: 'Correta. O padrão é max_features=1.0. Só o bootstrap diferencia as árvores.',
      },
      {
        texto: 'Uma só, sorteada a cada corte',
        explicacao: 'Com uma feature por corte, as árvores ficam pouco correlacionadas, mas fracas demais.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rf-q10',
    enunciado: html`
      <p>
        Uma floresta tem 400 árvores e <code>oob_score=True</code>. Quantas árvores, em média, participam da previsão OOB de
        uma linha do treino?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 147',
        explicacao: 'Correta. A linha fica fora do bootstrap de 36,8% das árvores: 0,368 · 400 ≈ 147.',
      },
      {
        texto: 'Todas as 400',
        explicacao:
          'Todas participam da previsão de uma linha nova. Mas muitas delas treinaram com esta linha.',
      },
      {
        texto: 'Cerca de 253',
        explicacao: 'Essas são as que treinaram com a linha, 63,2% de 400. São as que não podem avaliá-la.',
      },
      {
        texto: 'Exatamente 1',
        explicacao:
          'A linha fica fora de muitos bootstraps, não de um só. A previsão OOB é a média de todas essas árvores.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rf-q11',
    enunciado: html`
      <p>
        Uma floresta quase nunca dá probabilidade acima de 0,9, nem para clientes que certamente são da classe positiva. Você
        vai decidir com o limiar de custo p*. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada: as probabilidades de uma floresta já são as frequências reais',
        explicacao:
          'Não há essa garantia. A média puxa os extremos para o meio, e um 0,85 pode corresponder a quase 100% de casos positivos.',
      },
      {
        texto: 'Treinar muito mais árvores, até que a média chegue a 1',
        explicacao:
          'Com mais árvores, a média fica mais estável, mas em volta do mesmo valor, abaixo de 0,9.',
      },
      {
        texto: 'Trocar a média pelo voto da maioria, que responde 0 ou 1',
        explicacao:
          'O voto joga fora a informação de quanto risco há. Com 0 e 1, o limiar p* não muda decisão nenhuma.',
      },
      {
        texto: 'Calibrar com CalibratedClassifierCV antes de aplicar p*',
        explicacao:
          'Correta. Para chegar a 1, todas as árvores teriam que concordar; a média puxa para o meio. A calibração corrige isso.',
      },
    ],
    correta: 3,
  },
];
