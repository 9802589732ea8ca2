/*
 * Holds the multiple-choice quiz on hyperparameter tuning as a plain array, with no logic beyond
 * the `html` tag that builds the statements. Every question has four alternatives, each with its
 * own explanation, so a wrong choice also gets an answer that addresses its specific mistake. The
 * figures quoted from the project, such as the AUC values 0,673, 0,704 and 0,707, are typed into
 * the text and not read from the measurements, so they have to be updated by hand if the project's
 * results change.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based index into `alternativas`, so reordering the options requires changing
 * it too; the matching explanation is the one that starts with "Correta." The answers cycle
 * through 0, 1, 2 and 3 down the list. Numerical distractors have worked reasons: for the 5% band,
 * 0.95 to the 59th is about 0.048, just under 0.05, while 14 draws give only 51%. For the rate
 * between 0,001 and 1, the uniform share below 0,01 is 0.009 / 0.999, about 1%, against one of
 * three decades.
 */
export const questoes: Questao[] = [
  {
    id: 'hp-q1',
    enunciado: html`<p>Qual das listas traz <strong>só hiperparâmetros</strong>?</p>`,
    alternativas: [
      {
        texto: 'O C da SVM, o <code>max_depth</code> da árvore e o k do k-NN',
        explicacao: 'Correta. Os três são escolhidos antes do treino e controlam como o modelo aprende.',
      },
      {
        texto: 'Os coeficientes da regressão, o intercepto e o alpha do Ridge',
        explicacao: 'Só o alpha é hiperparâmetro. Os coeficientes e o intercepto são aprendidos pelo fit.',
      },
      {
        texto: 'Os pesos da rede, o número de camadas e a taxa de aprendizado',
        explicacao:
          'As camadas e a taxa são escolhas suas, mas os pesos são justamente o que o treino aprende.',
      },
      {
        texto: 'O limiar de cada nó da árvore, o <code>max_depth</code> e o k do k-NN',
        explicacao: 'O limiar de cada nó é um parâmetro: a árvore o encontra nos dados.',
      },
    ],
    correta: 0,
  },
  {
    id: 'hp-q2',
    enunciado: html`
      <p>
        Você tem orçamento para 9 testes e dois hiperparâmetros, dos quais só um muda a nota. Por que a busca aleatória
        tende a vencer a grade 3 × 3?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ela descobre qual hiperparâmetro importa e concentra nele os sorteios seguintes',
        explicacao:
          'Os sorteios são independentes: nenhum olha o resultado dos anteriores. Usar o histórico é o que faz a otimização bayesiana.',
      },
      {
        texto: 'Ela testa 9 valores do eixo que importa, e a grade repete os mesmos 3',
        explicacao:
          'Correta. Na grade, cada valor do eixo importante aparece três vezes, mudando só o que não faz diferença.',
      },
      {
        texto: 'Ela treina cada configuração com menos linhas, e assim cabem mais testes',
        explicacao: 'Isso é o successive halving. Aqui, as duas buscas fazem 9 testes, com os mesmos dados.',
      },
      {
        texto: 'Ela sorteia também os folds, o que diminui o ruído de cada nota',
        explicacao:
          'O que se sorteia são as configurações. Os folds e o ruído de cada nota são os mesmos da grade.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hp-q3',
    enunciado: html`
      <p>
        A faixa boa ocupa 5% do espaço de busca. Quantos sorteios independentes são necessários para acertá-la ao menos
        uma vez com 95% de chance?
      </p>
    `,
    alternativas: [
      {
        texto: '14',
        explicacao: 'Com 14, a chance é 1 − 0,95¹⁴ ≈ 51%. É o ponto em que ela passa da metade.',
      },
      {
        texto: '19',
        explicacao:
          '19 × 5% dá 95%, mas as chances não se somam, porque mais de um sorteio pode acertar. A conta certa é 1 − 0,95¹⁹ ≈ 62%.',
      },
      {
        texto: '59',
        explicacao:
          'Correta. A chance de errar todos, 0,95ⁿ, precisa cair a 0,05. Isso pede n ≥ ln(0,05) ÷ ln(0,95) ≈ 58,4.',
      },
      {
        texto: '95',
        explicacao: 'É mais que o necessário. Com 95 sorteios, a chance já passa de 99%.',
      },
    ],
    correta: 2,
  },
  {
    id: 'hp-q4',
    enunciado: html`<p>Como sortear o C de uma SVM entre 0,001 e 100?</p>`,
    alternativas: [
      {
        texto: 'Uniformemente entre 0,001 e 100, para não favorecer nenhum valor',
        explicacao: 'Isso favorece os grandes: 90% dos sorteios caem acima de 10, e só 1% abaixo de 1.',
      },
      {
        texto: 'De uma normal centrada em 50, que é o meio do intervalo',
        explicacao:
          'O 50 é o meio só na escala linear. Três das cinco ordens de grandeza ficam abaixo de 1 e quase nunca seriam testadas.',
      },
      {
        texto: 'Entre os inteiros de 1 a 100, porque frações pouco mudam o modelo',
        explicacao: 'De 0,001 para 0,1, a força da regularização muda cem vezes. As frações importam muito.',
      },
      {
        texto: 'Em escala log: C = 10<sup>u</sup>, com u uniforme entre −3 e 2',
        explicacao:
          'Correta. O C age por múltiplos, e assim cada ordem de grandeza recebe a mesma parte dos sorteios.',
      },
    ],
    correta: 3,
  },
  {
    id: 'hp-q5',
    enunciado: html`<p>Por que o <code>best_score_</code> de uma busca em grade tende a ser otimista?</p>`,
    alternativas: [
      {
        texto: 'Ele é a maior de várias médias com ruído, e a maior costuma ter tido sorte',
        explicacao:
          'Correta. Escolher o máximo é escolher também um erro favorável, que não se repete em dados novos.',
      },
      {
        texto: 'Ele é medido nas mesmas linhas em que cada modelo foi treinado',
        explicacao:
          'Cada nota vem de um fold que aquele modelo não viu. O otimismo entra depois, na escolha da maior.',
      },
      {
        texto: 'Ele é a nota do melhor fold, e não a média de todos os folds',
        explicacao: 'É a média dos folds, da configuração que teve a melhor média.',
      },
      {
        texto: 'Ele é recalculado depois do treino final, que usa mais dados',
        explicacao: 'O treino final cria o best_estimator_ e não altera o best_score_.',
      },
    ],
    correta: 0,
  },
  {
    id: 'hp-q6',
    enunciado: html`<p>Na validação cruzada aninhada, qual é o papel do laço <strong>interno</strong>?</p>`,
    alternativas: [
      {
        texto: 'Dar a nota que vai para o relatório, livre do otimismo da busca',
        explicacao:
          'Essa nota é a média do laço externo. As do interno foram usadas para escolher, e a melhor delas é otimista.',
      },
      {
        texto: 'Escolher os hiperparâmetros, usando só o treino do laço externo',
        explicacao: 'Correta. Assim, o teste externo fica fora da escolha e pode medi-la com honestidade.',
      },
      {
        texto: 'Escolher os hiperparâmetros que vão melhor no teste do laço externo',
        explicacao:
          'O laço interno nunca vê o teste externo. Se visse, a nota aninhada voltaria a ser otimista.',
      },
      {
        texto: 'Treinar o modelo final, aquele que vai para a produção',
        explicacao:
          'O modelo final sai de uma busca comum, em todo o treino. A validação aninhada só avalia o procedimento.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hp-q7',
    enunciado: html`
      <p>
        Uma grade testou C = 0,01; 0,1; 1; 10 e 100. A nota subiu a cada passo, e venceu C = 100. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ficar com 100, porque a busca mostrou que ele é o ótimo',
        explicacao: 'Ela mostrou que 100 é o melhor dos cinco. A nota ainda subia quando a grade acabou.',
      },
      {
        texto: 'Refinar a grade entre 10 e 100, com valores como 30, 50 e 70',
        explicacao:
          'Refinar serve quando o vencedor tem notas piores dos dois lados. Aqui, falta ver o outro lado.',
      },
      {
        texto: 'Estender a grade, com 1.000 e 10.000, e buscar de novo',
        explicacao:
          'Correta. Um vencedor na borda sugere que o ótimo pode estar fora. Estenda até a nota cair ou parar de subir.',
      },
      {
        texto: 'Comparar 100 e 1.000 no teste e ficar com o que for melhor',
        explicacao:
          'Usar o teste para escolher o transforma em validação. A nova busca também se faz só no treino.',
      },
    ],
    correta: 2,
  },
  {
    id: 'hp-q8',
    enunciado: html`
      <p>
        Num pipeline com as etapas <code>scaler</code> e <code>svc</code>, qual chave da grade ajusta o gamma da SVM?
      </p>
    `,
    alternativas: [
      {
        texto: '<code>gamma</code>',
        explicacao:
          'O pipeline não tem um parâmetro com esse nome, e a busca dá erro. Falta dizer de que etapa ele é.',
      },
      {
        texto: '<code>svc.gamma</code>',
        explicacao: 'O ponto acessa atributos em Python, mas não é o separador dos nomes de parâmetros.',
      },
      {
        texto: '<code>pipeline__svc_gamma</code>',
        explicacao:
          'O nome começa pela etapa, e não pelo pipeline. E um sublinhado só não separa a etapa do parâmetro.',
      },
      {
        texto: '<code>svc__gamma</code>',
        explicacao: 'Correta. É o nome da etapa, dois sublinhados e o nome do hiperparâmetro.',
      },
    ],
    correta: 3,
  },
  {
    id: 'hp-q9',
    enunciado: html`
      <p>
        Com 5 sorteios de folds, a AUC de um mesmo modelo foi de 0,680 a 0,705. Num único sorteio, a configuração A
        ficou 0,004 acima da B. O que se conclui?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada ainda: a diferença cabe no ruído da validação',
        explicacao:
          'Correta. O mesmo modelo anda 0,025 só com a troca dos folds. Repita a comparação com outros sorteios ou fique com a mais simples.',
      },
      {
        texto: 'A é melhor, porque a média dos folds já elimina o acaso',
        explicacao:
          'A média reduz o acaso, mas não o elimina. Os valores de 0,680 a 0,705 já são médias de folds.',
      },
      {
        texto: 'B é melhor, porque a nota mais alta indica overfitting',
        explicacao:
          'Uma nota de validação mais alta não é sinal de overfitting. Ela só não é alta o bastante para decidir.',
      },
      {
        texto: 'Há um erro no código: o mesmo modelo daria sempre a mesma nota',
        explicacao: 'Outros folds são outros treinos e outras validações. É normal a nota mudar.',
      },
    ],
    correta: 0,
  },
  {
    id: 'hp-q10',
    enunciado: html`
      <p>
        Uma busca aleatória ganhou +0,039 de AUC sobre o padrão na validação e +0,029 no mês seguinte. Além do acaso,
        que efeito empurra o ganho da validação para cima?
      </p>
    `,
    alternativas: [
      {
        texto: 'O vazamento: a busca treinou com os dados do mês seguinte',
        explicacao: 'A busca nunca viu o mês seguinte. Se tivesse visto, a nota inflada seria a dele.',
      },
      {
        texto: 'A maldição do vencedor: a nota que elegeu a campeã traz também a sorte dela',
        explicacao:
          'Correta. Numa busca pequena, o efeito pode sumir no ruído; com muitos candidatos, ele cresce. Por isso, o ganho se relata com dados que a busca não viu.',
      },
      {
        texto: 'O underfitting: oito sorteios são poucos para a campeã aprender',
        explicacao:
          'O número de sorteios não muda o quanto cada modelo aprende. E mais sorteios tenderiam a aumentar o exagero.',
      },
      {
        texto: 'O tamanho da base: a AUC cai quando é medida em mais clientes',
        explicacao: 'Mais clientes na avaliação deixam a AUC mais precisa, sem puxá-la para baixo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'hp-q11',
    enunciado: html`
      <p>
        Com 3.000 linhas, o boosting padrão (AUC de 0,673) perdeu de uma regressão logística (0,704). No treino, ele é
        quase perfeito. Que ajuste tentar primeiro?
      </p>
    `,
    alternativas: [
      {
        texto: 'Árvores mais fundas, para captar mais interações',
        explicacao:
          'O modelo já decora o treino. No projeto, a profundidade 6 foi a pior das quatro testadas.',
      },
      {
        texto: 'Uma taxa de aprendizado maior, com as mesmas árvores',
        explicacao:
          'Passos maiores ajustam o treino ainda mais depressa. Na grade do projeto, 0,2 perdeu de 0,05 em todas as combinações.',
      },
      {
        texto: 'Árvores mais rasas e mais exemplos por folha',
        explicacao:
          'Correta. O padrão é complexo demais para tão poucos dados. No projeto, a profundidade 2 levou a AUC de 0,673 a 0,707.',
      },
      {
        texto: 'Padronizar as features, como foi feito na logística',
        explicacao: 'As árvores só usam a ordem dos valores. Mudar a escala não altera o que elas aprendem.',
      },
    ],
    correta: 2,
  },
  {
    id: 'hp-q12',
    enunciado: html`
      <p>
        Quatro configurações ficaram a menos de um desvio padrão da melhor nota. Pela regra de um desvio, qual você
        escolhe?
      </p>
    `,
    alternativas: [
      {
        texto: 'A de maior nota, por menor que seja a vantagem',
        explicacao:
          'Uma vantagem menor que o ruído pode ser só sorte. A regra trata as quatro como empatadas.',
      },
      {
        texto: 'A mais complexa, que tem mais capacidade de aprender',
        explicacao:
          'A capacidade a mais não apareceu na validação. Ela só traz custo e risco de overfitting.',
      },
      {
        texto: 'A que tirar a maior nota no conjunto de teste',
        explicacao: 'Desempatar no teste é usá-lo para escolher, e a nota dele deixa de ser honesta.',
      },
      {
        texto: 'A mais simples, como a de árvores mais rasas',
        explicacao:
          'Correta. Se a validação não as distingue, fique com a mais simples: ela costuma generalizar tão bem e ser mais estável.',
      },
    ],
    correta: 3,
  },
  {
    id: 'hp-q13',
    enunciado: html`
      <p>
        Por que sortear de uma distribuição log-uniforme uma taxa de aprendizado entre 0,001 e 1?
      </p>
    `,
    alternativas: [
      {
        texto: 'A uniforme quase nunca sorteia os valores pequenos, em que a taxa pode funcionar',
        explicacao:
          'Correta. Abaixo de 0,01 fica cerca de 1% dos sorteios uniformes, contra um terço dos log-uniformes.',
      },
      {
        texto: 'A log-uniforme concentra os sorteios perto de 0,5, o meio do intervalo',
        explicacao: 'É o contrário: metade dos sorteios dela fica abaixo de 0,032, o meio na escala log.',
      },
      {
        texto: 'A log-uniforme aprende com as tentativas e insiste nos melhores valores',
        explicacao: 'Ela é uma distribuição fixa. Quem aprende com as tentativas é a otimização bayesiana.',
      },
      {
        texto: 'A uniforme pode sortear taxas negativas, que fariam o treino falhar',
        explicacao:
          'Uma uniforme entre 0,001 e 1 nunca sai desse intervalo. O problema é como ela o reparte.',
      },
    ],
    correta: 0,
  },
];
