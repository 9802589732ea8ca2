/*
 * Holds the multiple-choice questions of the lesson as plain data. Each question joins a statement
 * in HTML, four alternatives with their own explanations, and the position of the right one, so a
 * reader can learn from a wrong choice as well as from the right one. The statements go through
 * the html tag, while alternatives and explanations are ordinary strings. Nothing is computed
 * here: the project's results appear as typed text, so new measurements have to be carried over by
 * hand.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta counts from zero: in tst-q1 the value 1 points to the second alternative.
 * Reordering alternatives therefore requires changing the index, and the explanation that opens
 * with "Correta" must stay on the alternative it points to. Some figures can be checked by hand.
 * In tst-q10, √(0.35 × 0.65 ÷ 500) is about 0.021, so a tolerance of 0.03 is 1.4 deviations, and a
 * normal curve leaves about 16% outside. The worked example in teoria.ts uses the same gate, so
 * both must change together.
 */
export const questoes: Questao[] = [
  {
    id: 'tst-q1',
    enunciado: html`<p>Por que um modelo precisa de testes nos dados, e não só no código?</p>`,
    alternativas: [
      {
        texto: 'Porque um código que sorteia números não pode ter testes de unidade',
        explicacao:
          'Pode, e deve: basta fixar a semente. O problema é outro: testes de código não enxergam o que há nos dados.',
      },
      {
        texto: 'Porque o comportamento do modelo vem dos dados que ele viu',
        explicacao:
          'Correta. O código pode estar certo, e o modelo aprender errado com dados que mudaram ou vieram quebrados.',
      },
      {
        texto: 'Porque dados quebrados derrubam o treino, e cada queda custa horas',
        explicacao:
          'Alguns derrubam, e esses se anunciam sozinhos. Os perigosos deixam o treino terminar sem erro.',
      },
      {
        texto: 'Porque dados validados dispensam a avaliação do modelo treinado',
        explicacao:
          'Não dispensam. Com dados válidos, um modelo ainda pode aprender um acidente da amostra ou piorar num grupo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'tst-q2',
    enunciado: html`<p>Um lote chega com a renda em milhares: 4,2 no lugar de 4.200. Qual teste pega isso?</p>`,
    alternativas: [
      {
        texto: 'O de tipos, que exige um número na coluna',
        explicacao:
          '4,2 é um número tão bom quanto 4.200. O tipo continua certo; o que mudou foi a grandeza.',
      },
      {
        texto: 'O de unidade, na função que calcula as features',
        explicacao:
          'Ele roda com entradas escritas à mão e continua passando. O código não mudou, e o teste nunca vê o lote.',
      },
      {
        texto: 'O de invariância, trocando a renda dos clientes',
        explicacao: 'A invariância testa o modelo, e só para o que não deveria importar. A renda importa.',
      },
      {
        texto: 'O de esquema, pela faixa de valores da coluna',
        explicacao:
          'Correta. No projeto, 100% das rendas desse lote ficaram fora da faixa tirada da referência.',
      },
    ],
    correta: 3,
  },
  {
    id: 'tst-q3',
    enunciado: html`
      <p>
        Um lote passa no esquema, mas veio de uma campanha só para jovens. O que acusa a mudança?
      </p>
    `,
    alternativas: [
      {
        texto: 'A distância entre a distribuição do lote e a da referência',
        explicacao:
          'Correta. Cada valor é válido; mudaram as proporções. No projeto, a idade e o canal passaram de 0,39 de distância L∞, contra limiares de 0,06 a 0,08.',
      },
      {
        texto: 'Uma tolerância menor para os valores fora da faixa de idade',
        explicacao:
          'As idades dos jovens estão dentro da faixa. Apertar a tolerância só barraria lotes bons.',
      },
      {
        texto: 'A contagem de nulos em cada coluna do lote',
        explicacao: 'Nada faltou nesse lote. Os clientes estão completos, mas são outro público.',
      },
      {
        texto: 'O teste direcional, somando um ano à idade de cada cliente',
        explicacao:
          'Esse teste examina como o modelo reage à idade. Não diz se as idades do lote são as de sempre.',
      },
    ],
    correta: 0,
  },
  {
    id: 'tst-q4',
    enunciado: html`
      <p>
        Um portão de distribuição usa o limiar fixo de 0,03, em lotes de 500 linhas, e dispara em 36 de 40 lotes bons. O
        que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Retreinar o modelo, porque o público está mudando',
        explicacao: 'Os lotes são bons: vêm do mesmo público. O que dispara é o acaso de uma amostra de 500.',
      },
      {
        texto: 'Manter o limiar, porque um alarme a mais não custa nada',
        explicacao:
          'Custa. Um alarme que toca quase todo dia passa a ser ignorado, inclusive no dia em que tem razão.',
      },
      {
        texto: 'Calibrar o limiar pelas distâncias medidas em lotes bons',
        explicacao:
          'Correta. O limiar precisa ficar acima do ruído de um lote bom. Lotes maiores também ajudam, porque têm menos ruído.',
      },
      {
        texto: 'Dividir os lotes ao meio, para que cada um tenha menos ruído',
        explicacao:
          'É o contrário: quanto menor o lote, mais as proporções oscilam, e mais o portão dispara.',
      },
    ],
    correta: 2,
  },
  {
    id: 'tst-q5',
    enunciado: html`
      <p>
        Num modelo de crédito, a região não deveria importar. Trocar norte por sul, e vice-versa, muda em mais de 0,05 a
        probabilidade de 87% dos clientes. O que isso mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que a região é uma boa feature e deve continuar no modelo',
        explicacao:
          'Pesar na previsão não é o mesmo que ajudar a acertar. Esse peso veio de um acidente do treino.',
      },
      {
        texto: 'Que a proporção de clientes de cada região mudou desde o treino',
        explicacao:
          'O teste usa os mesmos clientes antes e depois da troca. Ele mede a reação do modelo, não uma mudança do público.',
      },
      {
        texto: 'Que o modelo depende de algo que deveria ignorar',
        explicacao:
          'Correta. Ele falha no teste de invariância. No projeto, tirar a região até subiu a AUC no teste: 0,768 contra 0,764.',
      },
      {
        texto: 'Que o modelo erra a classe de 87% dos clientes do teste',
        explicacao: 'O teste nem olha os rótulos. Os 87% contam previsões que mudaram, certas ou erradas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'tst-q6',
    enunciado: html`
      <p>
        Num modelo de árvores, 4% dos clientes ficam com risco <em>menor</em> quando ganham um atraso a mais. Qual é a
        correção mais direta?
      </p>
    `,
    alternativas: [
      {
        texto: 'Impor uma restrição monotônica nos atrasos',
        explicacao:
          'Correta. Ela proíbe a previsão de cair quando os atrasos crescem. No projeto, as violações foram a zero, e a AUC subiu de 0,769 para 0,776.',
      },
      {
        texto: 'Tirar a coluna de atrasos do modelo',
        explicacao: 'O teste passaria, mas à custa de uma das melhores pistas sobre o risco.',
      },
      {
        texto: 'Treinar mais árvores, e mais profundas',
        explicacao:
          'Mais capacidade é mais espaço para decorar ruído. Nada obrigaria as novas árvores a respeitar a direção.',
      },
      {
        texto: 'Padronizar a coluna de atrasos antes do treino',
        explicacao:
          'Árvores só usam a ordem dos valores. Padronizar não muda a ordem, e o modelo sairia o mesmo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'tst-q7',
    enunciado: html`
      <p>
        Na fatia de renda alta, um candidato tem AUC de 0,725, cinco pontos abaixo da AUC geral dele. O modelo atual tem
        0,724 na mesma fatia. O teste mostra que o candidato piorou ali?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sim: toda fatia deveria ter uma AUC próxima da geral',
        explicacao:
          'Há fatias mais difíceis que outras, para qualquer modelo. A distância até a AUC geral não mede piora.',
      },
      {
        texto: 'Sim: cinco pontos de AUC são demais para ser só ruído',
        explicacao:
          'Ruído ou não, os cinco pontos comparam o candidato com ele mesmo. Piorar é ficar abaixo do modelo que já está lá.',
      },
      {
        texto: 'Não: quem ganha na AUC geral ganha também em cada uma das fatias',
        explicacao:
          'Não ganha. No projeto, esse mesmo candidato vence no geral e perde 2,1 pontos na renda baixa.',
      },
      {
        texto: 'Não: os dois modelos têm quase a mesma AUC nessa fatia',
        explicacao: 'Correta. A comparação que decide uma troca é com o modelo atual, na mesma fatia.',
      },
    ],
    correta: 3,
  },
  {
    id: 'tst-q8',
    enunciado: html`
      <p>
        Um passo do pipeline reordenou X sem reordenar y. O modelo treinado assim tem 65,6% de acurácia no treino,
        exatamente a fração da classe majoritária. O que isso indica?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que ele aprendeu parte do padrão, já que passou dos 50%',
        explicacao:
          'Os 50% só são a régua com classes equilibradas. Aqui, 65,6% se conseguem sem olhar os dados.',
      },
      {
        texto: 'Que ele se limita a prever a classe mais comum',
        explicacao:
          'Correta. Sem relação entre X e y, só sobra aprender a taxa de positivos. No projeto, a habilidade sobre o trivial foi de 0,002.',
      },
      {
        texto: 'Que ele decorou o treino e vai cair muito no teste',
        explicacao: 'Quem decora tem acurácia alta no treino. Este acerta tanto quanto um palpite fixo.',
      },
      {
        texto: 'Que só 34,4% das linhas ficaram com o rótulo trocado',
        explicacao:
          'Os 34,4% são os positivos, que ele erra todos. A acurácia não conta quantas linhas saíram do lugar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'tst-q9',
    enunciado: html`
      <p>
        Um modelo treinado com os rótulos desalinhados teve AUC de 0,531 no teste. Por que a habilidade (Brier) é uma
        régua melhor do que exigir AUC acima de 0,5?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pesos ao acaso podem passar de 0,5 por sorte, mas deixam a habilidade perto de zero',
        explicacao:
          'Correta. A AUC só olha a ordem dos escores, por menores que sejam as diferenças. A habilidade exige probabilidades melhores do que prever sempre a taxa de positivos.',
      },
      {
        texto: 'A AUC depende do limiar de decisão, e a habilidade não depende',
        explicacao: 'Nenhuma das duas usa limiar. Quem depende dele é a acurácia.',
      },
      {
        texto: 'A AUC só vale quando as duas classes têm o mesmo tamanho',
        explicacao:
          'A AUC vale com qualquer proporção de classes: ela compara pares de um positivo e um negativo.',
      },
      {
        texto: 'A habilidade dispensa os rótulos, e por isso o desalinhamento não a afeta',
        explicacao: 'Ela usa os rótulos do teste: o Brier é a média de (p − y)².',
      },
    ],
    correta: 0,
  },
  {
    id: 'tst-q10',
    enunciado: html`
      <p>
        Um portão barra o lote diário se a fração de positivos se afasta mais de 3 pontos dos 35% da referência. Os
        lotes têm 500 linhas. Por que essa tolerância é ruim?
      </p>
    `,
    alternativas: [
      {
        texto: 'É folgada demais: quase nunca pega uma subida real para 40%',
        explicacao:
          'Essa subida é pega em 82% das vezes. O defeito está no outro lado, o dos alarmes falsos.',
      },
      {
        texto: 'Barra 3% dos lotes bons, cerca de um por mês',
        explicacao:
          'A tolerância não é a chance de alarme falso. Essa chance depende de quantos desvios cabem nos 3 pontos.',
      },
      {
        texto: 'Barra cerca de 16% dos lotes bons, só pelo acaso da amostra de cada dia',
        explicacao:
          'Correta. O ruído é de uns 2,1 pontos, e 3 pontos são só 1,4 desvio. São quase 5 alarmes falsos por mês.',
      },
      {
        texto: 'Barra todo lote bom, porque nenhum tem exatamente 35%',
        explicacao: 'A fração oscila, mas a maioria dos lotes bons, uns 84%, fica entre 32% e 38%.',
      },
    ],
    correta: 2,
  },
];
