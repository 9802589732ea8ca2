/*
 * Holds the topic's multiple-choice quiz as plain data, with no logic of its own. Each question
 * joins a statement, four alternatives with their own explanation, and the index of the right one,
 * so whoever answers can learn why a wrong choice is wrong. The sequence goes from basic choices,
 * such as median or mean, to missingness mechanisms, structural absence and what belongs in the
 * pipeline. Several explanations quote results that the theory and the figures also show, and
 * those copies are text: they do not change when the simulations or the project do.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta counts from zero: in limp-q2 it is 3, the fourth alternative, 20 + 1.5 × 10 =
 * 35. Reordering alternatives therefore requires updating it, and the explanation that opens with
 * "Correta." shows where it must point. The wrong numbers come from specific slips, which their
 * explanations name: in limp-q11, 0,32 uses the variance factor 0,64 where the correlation needs
 * its root, 0,8, which gives 0,40. Keep that link when changing the values of a statement. Ids are
 * unique, and statements go through html because some carry tags such as code, while alternatives
 * are ordinary strings.
 */
export const questoes: Questao[] = [
  {
    id: 'limp-q1',
    enunciado: html`<p>A renda dos clientes tem cauda longa e alguns milionários. Faltam 5% dos valores, ao acaso. Qual preenchimento simples é o mais seguro?</p>`,
    alternativas: [
      {
        texto: 'A média, porque usa todos os valores',
        explicacao:
          'Usar todos é o problema: poucos milionários puxam a média, e os preenchidos ficariam mais ricos que o cliente típico.',
      },
      {
        texto: 'A mediana, porque os extremos não a deslocam',
        explicacao:
          'Correta. Metade dos clientes ganha menos que ela e metade ganha mais, por maiores que sejam as rendas do topo.',
      },
      {
        texto: 'Zero, porque não inventa renda para ninguém',
        explicacao:
          'Zero também é uma renda inventada, e das mais estranhas: o modelo veria clientes que não ganham nada.',
      },
      {
        texto: 'A moda, porque é o valor que mais aparece',
        explicacao:
          'A moda serve para categorias. Numa renda em reais e centavos, quase nenhum valor se repete.',
      },
    ],
    correta: 1,
  },
  {
    id: 'limp-q2',
    enunciado: html`<p>Numa coluna, Q1 = 10 e Q3 = 20. Pela regra do IQR, a partir de onde um valor alto é outlier?</p>`,
    alternativas: [
      {
        texto: 'Acima de 30',
        explicacao: 'Isso soma um IQR ao Q3. A regra soma 1,5 IQR.',
      },
      {
        texto: 'Acima de 25',
        explicacao: 'Aqui se somou metade do IQR ao Q3: 20 + 5. A regra soma 1,5 × 10.',
      },
      {
        texto: 'Acima de 45',
        explicacao: 'Isso soma 2,5 IQR ao Q3. O limite é mais baixo.',
      },
      {
        texto: 'Acima de 35',
        explicacao: 'Correta. O IQR é 20 − 10 = 10, e o limite é 20 + 1,5 × 10 = 35.',
      },
    ],
    correta: 3,
  },
  {
    id: 'limp-q3',
    enunciado: html`<p>A base tem a coluna <code>id_cliente</code>, um número em sequência. O que fazer com ela antes de treinar?</p>`,
    alternativas: [
      {
        texto: 'Tirá-la, porque só identifica a linha',
        explicacao:
          'Correta. O modelo poderia decorar os ids, e um cliente novo tem um id que ele nunca viu.',
      },
      {
        texto: 'Padronizá-la, porque os valores são muito grandes',
        explicacao: 'Mudar a escala não dá significado ao número. Ele continua sendo só um nome.',
      },
      {
        texto: 'Aplicar one-hot encoding, porque é um código',
        explicacao: 'Isso criaria uma coluna por cliente, e cada uma valeria 1 numa linha só.',
      },
      {
        texto: 'Mantê-la, porque o modelo ignora o que não ajuda',
        explicacao:
          'Muitos modelos não ignoram: uma árvore acha cortes no id que funcionam por acaso no treino.',
      },
    ],
    correta: 0,
  },
  {
    id: 'limp-q4',
    enunciado: html`<p>Um modelo de cancelamento acerta 99% no teste. Entre as features está <code>motivo_cancelamento</code>. O que aconteceu?</p>`,
    alternativas: [
      {
        texto: 'Overfitting: o modelo decorou o treino',
        explicacao:
          'Quem decora o treino vai mal no teste. Este foi bem nos dois, porque a resposta estava nos dois.',
      },
      {
        texto: 'As classes são desbalanceadas, e 99% é a classe maior',
        explicacao: 'Isso também dá acurácias altas, mas aqui há uma causa evidente numa das colunas.',
      },
      {
        texto: 'Vazamento: a coluna vem depois do cancelamento',
        explicacao:
          'Correta. No dia da previsão, ninguém cancelou ainda e a coluna está vazia. O acerto some na vida real.',
      },
      {
        texto: 'Nada de errado: essa é a feature mais informativa',
        explicacao: 'Ela informa demais. Só existe para quem já cancelou, que é o que se queria prever.',
      },
    ],
    correta: 2,
  },
  {
    id: 'limp-q5',
    enunciado: html`<p>Qual destes passos é enriquecimento de dados?</p>`,
    alternativas: [
      {
        texto: 'Preencher a renda que falta com a mediana do bairro',
        explicacao: 'É imputação: completa uma coluna com os dados que a base já tem.',
      },
      {
        texto: 'Juntar a renda média do bairro, a partir do CEP',
        explicacao: 'Correta. A informação vem de outra fonte e entra na base por uma chave comum.',
      },
      {
        texto: 'Trocar a data de nascimento pela idade',
        explicacao: 'É criar uma feature a partir de outra. Nenhuma informação nova entrou.',
      },
      {
        texto: 'Pôr os nomes dos bairros todos na mesma grafia',
        explicacao: 'É padronização: conserta o que já está na base.',
      },
    ],
    correta: 1,
  },
  {
    id: 'limp-q6',
    enunciado: html`<p>Por que a mediana que preenche os ausentes é calculada só no treino?</p>`,
    alternativas: [
      {
        texto: 'Para o teste não influenciar o que o modelo aprende',
        explicacao:
          'Correta. O teste faz o papel de dados que ainda não chegaram. Uma mediana que o inclui usa informação do futuro.',
      },
      {
        texto: 'Porque o teste é pequeno demais para dar uma boa mediana',
        explicacao: 'O tamanho não importa. Mesmo um teste enorme deve ficar fora da conta.',
      },
      {
        texto: 'Porque o teste não pode ter valores preenchidos',
        explicacao: 'Pode e deve: ele é preenchido com a mediana do treino.',
      },
      {
        texto: 'Para economizar tempo, já que o treino basta',
        explicacao: 'A mediana é barata de calcular. O motivo é não enganar a avaliação.',
      },
    ],
    correta: 0,
  },
  {
    id: 'limp-q7',
    enunciado: html`<p>A coluna <code>cidade</code> tem "Contagem", "contagem" e "CONTAGEM ". O que o one-hot encoding faz com ela?</p>`,
    alternativas: [
      {
        texto: 'Cria uma coluna, porque ignora maiúsculas e espaços',
        explicacao: 'O encoder compara os textos letra por letra. Para ele, são três valores.',
      },
      {
        texto: 'Dá erro, porque as categorias são ambíguas',
        explicacao: 'Nenhum erro aparece, e por isso o problema costuma passar sem ser visto.',
      },
      {
        texto: 'Cria uma coluna com os valores 1, 2 e 3',
        explicacao: 'Isso é o que faz um encoding ordinal. O one-hot cria colunas de 0 e 1.',
      },
      {
        texto: 'Cria três colunas para a mesma cidade',
        explicacao: 'Correta. O modelo aprende cada grafia em separado, com menos exemplos em cada uma.',
      },
    ],
    correta: 3,
  },
  {
    id: 'limp-q8',
    enunciado: html`<p>Uma coluna opcional do cadastro está vazia em 85% das linhas. O que costuma ser mais sensato?</p>`,
    alternativas: [
      {
        texto: 'Preencher os 85% com a mediana dos outros 15%',
        explicacao:
          'Sem um indicador, o modelo não distingue os valores informados dos inventados. E talvez a coluna nem ajude.',
      },
      {
        texto: 'Apagar as linhas em que ela está vazia',
        explicacao: 'Restariam 15% da base, por causa de uma coluna.',
      },
      {
        texto: 'Comparar, na validação, o modelo com e sem ela',
        explicacao:
          'Correta. Nenhuma porcentagem decide. Inclua na comparação a mediana com um indicador: o fato de alguém ter preenchido pode dizer algo.',
      },
      {
        texto: 'Prever os 85% com um modelo treinado nos 15%',
        explicacao:
          'Daria trabalho e pouca informação nova: o que se prevê das outras colunas já está nelas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'limp-q9',
    enunciado: html`<p>Os jovens deixam a renda em branco mais vezes. Entre pessoas da mesma idade, a falta é ao acaso. Qual é o mecanismo?</p>`,
    alternativas: [
      {
        texto: 'MCAR, porque dentro de cada idade a falta é ao acaso',
        explicacao: 'MCAR exige que a falta não dependa de nada. Aqui ela depende da idade.',
      },
      {
        texto: 'MAR, porque depende de uma coluna que você tem',
        explicacao:
          'Correta. A idade explica a falta. Conhecida a idade, a renda não muda a chance de faltar.',
      },
      {
        texto: 'MNAR, porque os jovens ganham menos',
        explicacao:
          'A ligação com a renda existe, mas passa toda pela idade. MNAR seria a própria renda mudar a chance de faltar.',
      },
      {
        texto: 'Nenhum: é uma falta estrutural',
        explicacao:
          'Falta estrutural é quando o valor não se aplica. Os jovens têm renda e não a informaram.',
      },
    ],
    correta: 1,
  },
  {
    id: 'limp-q10',
    enunciado: html`<p>No caso em que os jovens, que ganham menos, deixam a renda em branco mais vezes, o que acontece com a renda média de quem apaga as linhas incompletas?</p>`,
    alternativas: [
      {
        texto: 'Fica alta demais, porque sobram mais pessoas velhas',
        explicacao:
          'Correta. Na simulação do artigo, os casos completos deram 5.753, e a média verdadeira era 5.349.',
      },
      {
        texto: 'Fica certa, porque só saem linhas sem informação',
        explicacao:
          'As linhas que saem não são uma amostra qualquer: são de gente mais jovem, que ganha menos.',
      },
      {
        texto: 'Fica baixa demais, porque sobram menos pessoas',
        explicacao: 'O número de pessoas muda a precisão da média. O que a desloca é quais pessoas saem.',
      },
      {
        texto: 'Fica certa, desde que a base seja grande',
        explicacao:
          'Mais dados não corrigem um viés. A simulação tinha 100.000 clientes e errou do mesmo jeito.',
      },
    ],
    correta: 0,
  },
  {
    id: 'limp-q11',
    enunciado: html`<p>A correlação entre duas colunas é 0,50. Numa delas, 36% dos valores somem ao acaso e são preenchidos com a média. Quanto ela passa a ser, mais ou menos?</p>`,
    alternativas: [
      {
        texto: '0,50, porque a média é neutra',
        explicacao:
          'A média da coluna não muda, mas os pontos preenchidos não acompanham a outra coluna e enfraquecem a relação.',
      },
      {
        texto: '0,32, que é 0,50 × 0,64',
        explicacao: '0,64 é o fator da variância. O da correlação é a raiz dele.',
      },
      {
        texto: '0,40, que é 0,50 × √0,64',
        explicacao: 'Correta. A correlação encolhe por √(1 − p), e √0,64 = 0,8.',
      },
      {
        texto: '0,18, que é 0,50 × 0,36',
        explicacao: '0,36 é a fração que faltava. O que conta é a raiz da fração que sobrou.',
      },
    ],
    correta: 2,
  },
  {
    id: 'limp-q12',
    enunciado: html`<p>O condomínio está vazio em todas as casas e em 22% dos apartamentos. O que fazer?</p>`,
    alternativas: [
      {
        texto: 'Preencher tudo com a mediana da coluna',
        explicacao: 'As casas ganhariam um condomínio de apartamento, que elas não pagam.',
      },
      {
        texto: 'Pôr 0 em todos os imóveis, porque vazio quer dizer que não há',
        explicacao: 'Vale para as casas. Os apartamentos pagam condomínio; o anúncio só não disse quanto.',
      },
      {
        texto: 'Apagar as linhas em que está vazio',
        explicacao: 'Sumiriam todas as casas, e o modelo nunca aprenderia a avaliar uma.',
      },
      {
        texto: 'Pôr 0 nas casas e tratar os apartamentos como ausentes',
        explicacao:
          'Correta. São dois problemas na mesma coluna: um valor conhecido que não foi escrito e um valor que falta mesmo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'limp-q13',
    enunciado: html`<p>Qual destes passos deve ficar dentro do pipeline, ajustado só no treino?</p>`,
    alternativas: [
      {
        texto: 'Converter "R$ 2.350,00" em 2350',
        explicacao: 'É uma regra fixa: dá o mesmo resultado com qualquer base. Pode vir antes da separação.',
      },
      {
        texto: 'Preencher os ausentes com a mediana',
        explicacao: 'Correta. A mediana é aprendida dos dados, e o teste não pode entrar nela.',
      },
      {
        texto: 'Remover os anúncios republicados',
        explicacao: 'Deve vir antes da separação, para a mesma linha não cair no treino e no teste.',
      },
      {
        texto: 'Trocar as áreas iguais a 0 por NaN',
        explicacao: 'Nada é aprendido aqui: zero é impossível em qualquer base.',
      },
    ],
    correta: 1,
  },
  {
    id: 'limp-q14',
    enunciado: html`<p>Quando uma coluna que marca o valor ausente mais ajuda o modelo?</p>`,
    alternativas: [
      {
        texto: 'Quando a falta tem relação com o alvo ou com o valor',
        explicacao:
          'Correta. No projeto, quem esconde o condomínio cobra aluguel maior, e o indicador tirou mais R$ 6 do erro.',
      },
      {
        texto: 'Quando os valores faltam totalmente ao acaso',
        explicacao: 'Nesse caso a marca é um sorteio, e não diz nada sobre o alvo.',
      },
      {
        texto: 'Quando a imputação é feita pela média, e não pela mediana',
        explicacao: 'O que decide é por que o valor falta. A escolha entre média e mediana é outra questão.',
      },
      {
        texto: 'Quando quase nenhum valor falta',
        explicacao: 'A coluna seria quase toda 0, com poucos exemplos para o modelo aprender algo.',
      },
    ],
    correta: 0,
  },
];
