/*
 * Supplies the multiple-choice quiz that accompanies the correlation lesson, as plain data with no
 * logic of its own. Each entry pairs a statement with four alternatives, and each alternative,
 * right or wrong, carries its own explanation, so the arithmetic behind a wrong option is shown
 * too. The answer is stored as a position in the list, apart from the alternatives themselves.
 * Several questions reuse scenarios and worked examples told in teoria.ts, such as hiring at 65 or
 * more, the 30 units, and r = 0.5 with 28 pairs, so the two texts have to agree.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The value in correta is a zero-based index into alternativas: 1 in co-q1 selects the second
 * option, "forte e negativa". Reordering or inserting options means updating it, and the
 * "Correta." that opens the right explicacao must stay with the same option. Figures such as 0,33,
 * 0,58 and 753 in co-q7 are typed by hand, so they do not follow medidas as the lesson text does.
 * Many wrong options come from one specific slip: in co-q8, applying 1,96 × 0,2 directly to 0,5
 * gives 0,11 to 0,89, and forgetting the tanh leaves 0,16 to 0,94.
 */
export const questoes: Questao[] = [
  {
    id: 'co-q1',
    enunciado: html`
      <p>Entre a idade de um carro e o seu preço de revenda, r = −0,85. Como ler esse número?</p>
    `,
    alternativas: [
      {
        texto: 'A relação é fraca, porque o r é menor que zero',
        explicacao:
          'O sinal só diz a direção. A força está no tamanho, e 0,85 está perto do máximo, que é 1.',
      },
      {
        texto: 'A relação é forte e negativa: quanto mais velho o carro, menos ele vale',
        explicacao:
          'Correta. O sinal de menos diz que um desce quando o outro sobe, e 0,85 diz que os pontos ficam perto de uma reta.',
      },
      {
        texto: 'O carro perde 85% do preço a cada ano',
        explicacao:
          'O r não diz quanto o preço cai por ano. Isso é a inclinação de uma regressão, e ela tem unidade: reais por ano.',
      },
      {
        texto: 'A idade explica 85% da variação do preço',
        explicacao: 'A fração explicada por uma reta é o r²: 0,85² ≈ 0,72, ou 72%.',
      },
    ],
    correta: 1,
  },
  {
    id: 'co-q2',
    enunciado: html`
      <p>Para x = −3, −2, …, 3 e y = x², o r de Pearson é 0. O que concluir?</p>
    `,
    alternativas: [
      {
        texto: 'x e y são independentes',
        explicacao:
          'Não são: quem conhece x sabe y com exatidão. Variáveis independentes têm r perto de 0, mas a volta não vale.',
      },
      {
        texto: 'Faltam dados: com mais pontos, o r subiria',
        explicacao: 'Com o mesmo intervalo simétrico, o r seria 0 com qualquer quantidade de pontos.',
      },
      {
        texto: 'O Spearman mostraria a relação, porque ele enxerga curvas',
        explicacao:
          'O Spearman só enxerga curvas que sempre sobem ou sempre descem. Esta desce e depois sobe, e ele também dá 0.',
      },
      {
        texto: 'y depende de x, mas não segue uma reta, e Pearson só mede retas',
        explicacao:
          'Correta. Do lado esquerdo a curva desce, do direito ela sobe, e os produtos dos dois lados se cancelam. O gráfico mostra o que o r esconde.',
      },
    ],
    correta: 3,
  },
  {
    id: 'co-q3',
    enunciado: html`
      <p>
        Ao longo de um ano, as vendas de sorvete e os afogamentos têm correlação 0,8. Qual é a explicação mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'O calor aumenta os dois: mais gente toma sorvete e mais gente vai nadar',
        explicacao:
          'Correta. O calor é um <em>confundidor</em>, uma terceira variável que mexe com as duas. Em dias de mesma temperatura, a relação quase sumiria.',
      },
      {
        texto: 'Tomar sorvete antes de nadar aumenta o risco de afogamento',
        explicacao:
          'A correlação não diz que um causa o outro. Antes de aceitar essa história, procure o que muda junto com os dois.',
      },
      {
        texto: 'É coincidência, como em muitas séries sem relação',
        explicacao:
          'Coincidências existem, mas aqui há um motivo que se repete todo ano. As duas séries sobem no verão e descem no inverno.',
      },
      {
        texto: 'O r de 0,8 é alto demais para não haver causa entre os dois',
        explicacao:
          'O tamanho do r não prova causa. Um confundidor forte produz correlações tão altas quanto uma causa direta.',
      },
    ],
    correta: 0,
  },
  {
    id: 'co-q4',
    enunciado: html`
      <p>
        Antes de uma regressão linear, você vê que <code>area_m2</code> e <code>area_pes2</code> têm r = 0,999. O que
        fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Manter as duas, porque mais features dão mais informação ao modelo',
        explicacao:
          'A segunda não traz informação nova: é a mesma área em outra unidade. O modelo não tem como decidir quanto do efeito é de cada uma.',
      },
      {
        texto: 'Padronizar as duas, para a escala deixar de ser problema',
        explicacao:
          'Padronizar muda a escala, e não a correlação. Depois do z-score, as duas colunas ficariam quase iguais, e a redundância continuaria lá.',
      },
      {
        texto: 'Ficar só com uma delas',
        explicacao:
          'Correta. É um caso de multicolinearidade: com as duas, os coeficientes ficam instáveis. Sem uma delas, a previsão quase não muda.',
      },
      {
        texto: 'Remover as duas, porque features correlacionadas estragam a regressão',
        explicacao:
          'Assim o modelo perderia a área, que talvez seja a melhor feature. O problema é a repetição.',
      },
    ],
    correta: 2,
  },
  {
    id: 'co-q5',
    enunciado: html`
      <p>
        Uma feature nova tem correlação 0,99 com o alvo. Nenhuma outra passa de 0,5. Qual é a primeira coisa a fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Treinar só com ela, que já explica 98% da variação',
        explicacao:
          'A conta está certa, 0,99² ≈ 0,98. Mas se o valor só existe depois do fato, ele não estará lá na hora de prever.',
      },
      {
        texto: 'Descobrir de onde ela vem: pode ser vazamento',
        explicacao:
          'Correta. Uma feature assim costuma ser calculada a partir do alvo ou só existir depois do fato, como "dias desde o cancelamento" para prever cancelamento.',
      },
      {
        texto: 'Removê-la, porque correlação alta é multicolinearidade',
        explicacao:
          'Multicolinearidade é correlação alta <em>entre features</em>. Com o alvo, ela seria ótima, se fosse honesta. Investigue antes de decidir.',
      },
      {
        texto: 'Confirmar o r com validação cruzada',
        explicacao:
          'O vazamento está em todos os folds, e a validação cruzada aprovaria a feature com a mesma nota alta.',
      },
    ],
    correta: 1,
  },
  {
    id: 'co-q6',
    enunciado: html`
      <p>
        Numa nuvem sem forma, o r era 0,05. Chegou um ponto muito distante dos outros, e o r foi a 0,70. E agora?
      </p>
    `,
    alternativas: [
      {
        texto: 'Relatar 0,70, porque o cálculo deve usar todos os dados',
        explicacao:
          'O número sai de um ponto só. Quem lê "0,70" imagina uma nuvem inteira em torno de uma reta, e ela não existe.',
      },
      {
        texto: 'Apagar o ponto e relatar 0,05, porque outliers são erros',
        explicacao:
          'Pode ser um erro de digitação, ou o dado mais importante da tabela. Descubra qual dos dois antes de apagar.',
      },
      {
        texto: 'Padronizar as variáveis, para o ponto deixar de ser extremo',
        explicacao:
          'O r não muda com a escala. Em desvios padrão, o ponto continua tão distante quanto antes.',
      },
      {
        texto: 'Investigar o ponto e comparar com o Spearman',
        explicacao:
          'Correta. O Spearman usa posições: por mais longe que o ponto esteja, ele é só o último da fila. Se os dois r discordam tanto, o ponto manda no Pearson.',
      },
    ],
    correta: 3,
  },
  {
    id: 'co-q7',
    enunciado: html`
      <p>
        Uma empresa contrata quem tira 65 ou mais num teste. Entre os contratados, a nota tem correlação 0,33 com o
        desempenho. Entre todos os candidatos, seria 0,58. Por que a diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'O teste prevê pior o desempenho de quem tira notas altas',
        explicacao:
          'Na simulação, um ponto a mais vale o mesmo para todo mundo. O que muda entre os contratados é quanto a nota varia.',
      },
      {
        texto: 'Há poucos contratados, e o r de uma amostra pequena é menor',
        explicacao:
          'São 753 contratados, e com tantos o r quase não balança. E uma amostra pequena deixa o r incerto para os dois lados, não menor.',
      },
      {
        texto: 'A seleção cortou a faixa da nota, e sobrou pouca variação para mostrar a relação',
        explicacao:
          'Correta. É a faixa restrita. O desvio da nota caiu de 13,4 para 6,5, e as outras causas do desempenho continuaram variando quase como antes.',
      },
      {
        texto: 'Os contratados recebem treinamento, que apaga a vantagem da nota',
        explicacao:
          'Seria possível numa empresa real. Aqui o treinamento não tem efeito nenhum, e a correlação cai do mesmo jeito.',
      },
    ],
    correta: 2,
  },
  {
    id: 'co-q8',
    enunciado: html`
      <p>Com 28 pares de dados, r = 0,5. Qual é, aproximadamente, o intervalo de Fisher de 95%?</p>
    `,
    alternativas: [
      {
        texto: 'De 0,16 a 0,74',
        explicacao:
          'Correta. z = atanh(0,5) = 0,549, e o erro padrão é 1 ÷ √25 = 0,2. De 0,549 ± 1,96 × 0,2 saem 0,157 e 0,941, e a tanh os leva a 0,16 e 0,74.',
      },
      {
        texto: 'De 0,11 a 0,89',
        explicacao:
          'Isso é 0,5 ± 1,96 × 0,2. O erro padrão de 0,2 vale para z. Some e subtraia lá, e só depois volte para r.',
      },
      {
        texto: 'De 0,16 a 0,94',
        explicacao:
          'São os limites de z, 0,157 e 0,941. Falta passá-los pela tanh para voltar à escala do r.',
      },
      {
        texto: 'De 0,42 a 0,58',
        explicacao:
          'O erro padrão divide por √25, e não por 25. E as contas são com z: o r só volta no fim, pela tanh.',
      },
    ],
    correta: 0,
  },
  {
    id: 'co-q9',
    enunciado: html`
      <p>
        A nota média e o desempenho médio das 30 unidades de uma empresa têm correlação 0,96. O que isso diz das pessoas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que a nota de um candidato quase determina o desempenho dele',
        explicacao:
          'É a falácia ecológica: concluir sobre pessoas a partir de grupos. Entre pessoas, o r desses mesmos dados é 0,58.',
      },
      {
        texto: 'Pouco: o número fala das unidades',
        explicacao:
          'Correta. A média apaga as diferenças dentro de cada unidade e deixa só o que separa uma unidade da outra. Entre pessoas, o r era 0,58.',
      },
      {
        texto: 'Que a correlação entre pessoas é ainda maior, porque há mais dados',
        explicacao:
          'Mais dados deixam o r mais preciso, e não maior. As diferenças entre as pessoas de uma mesma unidade costumam diminuí-lo.',
      },
      {
        texto: 'Nada, porque 30 pontos são poucos para um r',
        explicacao:
          'Com 30 pontos e r = 0,96, o intervalo de Fisher vai de 0,92 a 0,98. O número é firme; só não é sobre pessoas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'co-q10',
    enunciado: html`
      <p>
        Se r<sub>xy</sub> = 0,5, r<sub>xz</sub> = 0,8 e r<sub>yz</sub> = 0,6, quanto é a correlação parcial de x e y com z
        fixo?
      </p>
    `,
    alternativas: [
      {
        texto: '0,02',
        explicacao:
          'Esse é só o numerador, 0,5 − 0,8 × 0,6. Falta dividir por √[(1 − 0,64) × (1 − 0,36)] = 0,48.',
      },
      {
        texto: '0,5',
        explicacao:
          'Essa é a correlação simples. Ela só ficaria igual se z não tivesse relação com x nem com y.',
      },
      {
        texto: 'Cerca de 0,09',
        explicacao: 'Isso é 0,02 ÷ (0,36 × 0,64). O denominador é a raiz desse produto, 0,48.',
      },
      {
        texto: 'Cerca de 0,04',
        explicacao:
          'Correta. (0,5 − 0,48) ÷ √(0,36 × 0,64) = 0,02 ÷ 0,48 ≈ 0,04. Quase toda a correlação de x com y vinha de z.',
      },
    ],
    correta: 3,
  },
  {
    id: 'co-q11',
    enunciado: html`
      <p>
        Trinta pontos sem relação têm Pearson −0,21. Com um ponto extremo a mais, ele vai a 0,66, e o Spearman continua
        perto de zero. O que escrever no relatório?
      </p>
    `,
    alternativas: [
      {
        texto: 'Só o Pearson de 0,66, que é a medida padrão',
        explicacao: 'Ele descreve um ponto, e não a nuvem. Sem o gráfico, o leitor não teria como saber.',
      },
      {
        texto: 'A média dos dois, cerca de 0,3',
        explicacao:
          'Os dois medem coisas diferentes, e a média deles não mede nada. A diferença entre eles é que é a notícia.',
      },
      {
        texto: 'O gráfico, o que se descobriu do ponto e os dois coeficientes',
        explicacao:
          'Correta. O gráfico mostra o que aconteceu, e o Spearman perto de zero confirma que a relação vem de um ponto só.',
      },
      {
        texto: 'Que a relação existe, mas é curva, porque Pearson e Spearman discordam',
        explicacao:
          'Numa curva que só sobe, com pouco ruído, o Spearman fica <em>acima</em> do Pearson. Aqui é o contrário, e o sinal é de ponto extremo.',
      },
    ],
    correta: 2,
  },
];
