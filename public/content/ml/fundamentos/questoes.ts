/*
 * Holds the topic's multiple-choice questions as plain data, with no logic of its own. Each entry
 * pairs a statement, built with the html tag, with four alternatives, and every alternative, right
 * or wrong, carries its own explanation. The field correta links the two by position. The
 * questions go from basic vocabulary and CRISP-DM phases through baselines and fair comparison to
 * irreducible error, label noise, drift and the margin of a measured accuracy.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * In each entry correta is a zero-based index into alternativas: in fml-q1 the value 2 picks the
 * third one. That alternative's explanation opens with "Correta.", so reordering alternatives
 * means updating the index, and changing the answer means moving that word too. The explanations
 * never cite an alternative by letter or position, so the order is otherwise free. The project's
 * AUCs in fml-q11 and fml-q13 are typed here, not read from medidas, and so are figures derived
 * from them, such as 0,771 − 0,649 = 0,122; if the project's results change, edit them by hand.
 */
export const questoes: Questao[] = [
  {
    id: 'fml-q1',
    enunciado: html`<p>Como se relacionam inteligência artificial (IA), machine learning (ML) e deep learning (DL)?</p>`,
    alternativas: [
      {
        texto: 'O ML contém a IA, que contém o DL',
        explicacao:
          'Há IA sem machine learning: um programa de xadrez com regras escritas à mão não aprende com dados e é IA.',
      },
      {
        texto: 'São três nomes da mesma coisa, em épocas diferentes',
        explicacao:
          'A imprensa às vezes os mistura, mas uma regressão linear é ML sem ser DL, e um sistema de regras é IA sem ser ML.',
      },
      {
        texto: 'A IA contém o ML, que contém o DL',
        explicacao:
          'Correta. ML é a parte da IA que aprende com dados, e DL é a parte do ML que usa redes neurais de muitas camadas.',
      },
      {
        texto: 'A IA contém o ML e o DL, que são campos separados',
        explicacao: 'Uma rede neural profunda também aprende com exemplos. Por isso o DL fica dentro do ML.',
      },
    ],
    correta: 2,
  },
  {
    id: 'fml-q2',
    enunciado: html`
      <p>
        Uma loja tem o histórico de compras de 50 mil clientes, sem nenhum rótulo, e quer descobrir que perfis de cliente existem. Que
        problema é esse?
      </p>
    `,
    alternativas: [
      {
        texto: 'Não supervisionado: agrupamento',
        explicacao:
          'Correta. Ninguém sabe de antemão os perfis; o algoritmo procura grupos de clientes que compram de modo parecido.',
      },
      {
        texto: 'Supervisionado: classificação, porque cada perfil é uma classe',
        explicacao:
          'Para classificar, seria preciso um histórico de clientes já marcados com o seu perfil. Aqui os perfis são o que se quer descobrir.',
      },
      {
        texto: 'Supervisionado: regressão, porque as compras são números',
        explicacao:
          'Quem decide a tarefa é o target, não as features. E aqui não há target: nenhuma coluna traz a resposta.',
      },
      {
        texto: 'Não supervisionado: detecção de anomalias',
        explicacao:
          'Também dispensa rótulos, mas procura os poucos clientes que fogem do padrão. A loja quer os padrões.',
      },
    ],
    correta: 0,
  },
  {
    id: 'fml-q3',
    enunciado: html`
      <p>
        Um site quer prever o aluguel de um apartamento, em reais, a partir do bairro, do tipo do prédio e de haver ou não garagem. Que
        tarefa é essa?
      </p>
    `,
    alternativas: [
      {
        texto: 'Classificação, porque as três features são categorias',
        explicacao:
          'As features não decidem a tarefa. Categorias viram colunas de 0 e 1 e entram numa regressão sem problema.',
      },
      {
        texto: 'Regressão, porque o target é um número',
        explicacao:
          'Correta. A pergunta é "quanto?", e a resposta é um valor em reais. O target decide a tarefa.',
      },
      {
        texto: 'Agrupamento, porque apartamentos parecidos têm aluguéis parecidos',
        explicacao:
          'A semelhança ajuda a prever, e o k-NN faz isso. Mas o histórico traz o aluguel de cada um, então o problema é supervisionado.',
      },
      {
        texto: 'Classificação, porque cada aluguel cai numa faixa de preço',
        explicacao:
          'Seria, se o site quisesse só a faixa: "até R$ 2 mil", por exemplo. Ele quer o valor, e as faixas jogariam informação fora.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fml-q4',
    enunciado: html`
      <p>
        A equipe passou o mês corrigindo datas, preenchendo valores faltantes e criando a coluna "dias desde a última compra". Em que fase do
        CRISP-DM ela está?
      </p>
    `,
    alternativas: [
      {
        texto: 'Entendimento dos dados',
        explicacao: 'Nessa fase se descobre que há datas erradas e valores faltando. Corrigi-los vem depois.',
      },
      {
        texto: 'Modelagem',
        explicacao: 'A modelagem começa com os dados prontos: é treinar e comparar modelos.',
      },
      {
        texto: 'Entendimento do negócio',
        explicacao: 'Essa fase define o objetivo do projeto e como medi-lo, antes de mexer nos dados.',
      },
      {
        texto: 'Preparação dos dados',
        explicacao:
          'Correta. Limpar, completar e criar features é a preparação, que costuma tomar a maior parte do tempo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'fml-q5',
    enunciado: html`
      <p>
        Um modelo acerta quase todos os clientes que vão cancelar. Mesmo assim, três meses depois, os cancelamentos não caíram. Que fase do
        CRISP-DM devia ter verificado isso antes da implantação?
      </p>
    `,
    alternativas: [
      {
        texto: 'A modelagem, que escolhe o modelo de melhor métrica',
        explicacao:
          'A modelagem cumpriu o seu papel: o modelo acerta. O que faltou foi ligar o acerto ao objetivo.',
      },
      {
        texto: 'A avaliação, que confere se o objetivo do negócio é cumprido',
        explicacao:
          'Correta. Prever quem cancela não segura ninguém. A avaliação pergunta o que será feito com a previsão e se isso reduz os cancelamentos.',
      },
      {
        texto: 'A preparação, que garante a qualidade dos dados de entrada',
        explicacao: 'Dados ruins dariam previsões ruins, e as previsões são boas.',
      },
      {
        texto: 'O entendimento dos dados, que mostra por que os clientes saem',
        explicacao:
          'Saber os motivos ajuda a planejar uma ação. Mas conferir se o modelo pronto atende ao objetivo é tarefa de outra fase.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fml-q6',
    enunciado: html`<p>Por que se separa uma parte dos dados para o teste, em vez de treinar com tudo?</p>`,
    alternativas: [
      {
        texto: 'Para o treino ficar mais rápido, com menos linhas',
        explicacao:
          'Fica um pouco mais rápido, mas o motivo não é esse: o treino até perde, por ter menos exemplos.',
      },
      {
        texto: 'Para o modelo corrigir no teste o que errou no treino',
        explicacao:
          'Se o modelo aprendesse com o teste, o teste deixaria de ser uma prova. Ele serve só para medir.',
      },
      {
        texto: 'Para impedir que o modelo decore os exemplos do treino',
        explicacao:
          'A separação não impede o overfitting; ela o revela. O modelo pode decorar o treino do mesmo jeito, e a nota no teste mostra.',
      },
      {
        texto: 'Para medir o desempenho em exemplos que o modelo não viu',
        explicacao:
          'Correta. O modelo será usado em casos novos. O teste faz o papel deles, e a nota no treino engana quando o modelo decora.',
      },
    ],
    correta: 3,
  },
  {
    id: 'fml-q7',
    enunciado: html`
      <p>
        Prever sempre a média do treino dá um MAE de R$ 52 mil no teste. Depois de duas semanas de trabalho, um modelo chega a R$ 58 mil, no
        mesmo teste. O que concluir?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo não agrega valor: um palpite fixo erra menos',
        explicacao:
          'Correta. O MAE é um erro, e quanto menor, melhor. Antes de insistir, procure o defeito: dados errados, overfitting ou features sem relação com o preço.',
      },
      {
        texto: 'O modelo é 12% melhor, porque 58 é maior que 52',
        explicacao: 'Seria assim com a acurácia ou o R². O MAE mede erro: 58 é pior que 52.',
      },
      {
        texto: 'O modelo é aceitável, porque usa as features e a média não',
        explicacao: 'Usar features só vale se elas diminuírem o erro. Aqui aumentaram.',
      },
      {
        texto: 'Nada, porque um baseline não se compara com um modelo de verdade',
        explicacao:
          'O baseline existe para essa comparação. Os dois responderam sobre os mesmos imóveis, com a mesma métrica.',
      },
    ],
    correta: 0,
  },
  {
    id: 'fml-q8',
    enunciado: html`
      <p>
        Um estatístico e uma engenheira de machine learning ajustam a mesma regressão linear aos mesmos dados. Em que o trabalho dos dois
        costuma diferir?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ele precisa de poucos dados, e ela só trabalha com milhões de linhas',
        explicacao:
          'O tamanho dos dados varia nos dois campos. Há machine learning com 200 exemplos e estatística com censos.',
      },
      {
        texto: 'Ele usa fórmulas exatas, e ela usa aproximações do computador',
        explicacao:
          'A regressão é a mesma, com os mesmos coeficientes. O que difere é o que se faz com eles.',
      },
      {
        texto: 'Ele quer explicar e inferir, e ela quer prever bem casos novos',
        explicacao:
          'Correta. Ele olha intervalos e p-valores dos coeficientes. Ela olha o erro nos dados de teste.',
      },
      {
        texto: 'Ele descreve o passado, e ela descobre o que causa o quê',
        explicacao:
          'Prever não mostra causas. Perguntas de causa pedem um experimento ou suposições bem defendidas, e são assunto clássico da estatística.',
      },
    ],
    correta: 2,
  },
  {
    id: 'fml-q9',
    enunciado: html`
      <p>
        Os preços de uma imobiliária têm algumas mansões muito caras, e o modelo será julgado pelo MAE. Qual é o baseline mais justo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Prever sempre a média do treino',
        explicacao:
          'A média deixa o menor erro quadrático. No MAE, as mansões a puxam para cima, e ela vira um adversário fácil demais.',
      },
      {
        texto: 'Prever sempre a mediana do treino',
        explicacao:
          'Correta. A mediana é o palpite fixo de menor erro absoluto no treino. Vencê-la é o que conta.',
      },
      {
        texto: 'Prever sempre a mediana do teste',
        explicacao:
          'Isso usa as respostas da prova. O baseline, como qualquer modelo, só pode aprender com o treino.',
      },
      {
        texto: 'Prever um preço sorteado do treino',
        explicacao:
          'Um sorteio erra bem mais que um bom palpite fixo, e quase qualquer modelo pareceria ótimo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fml-q10',
    enunciado: html`
      <p>
        Um banco bloqueia hoje toda compra acima de R$ 5 mil fora do estado do cliente. Um modelo novo de fraude deve substituir essa regra.
        Qual comparação decide?
      </p>
    `,
    alternativas: [
      {
        texto: 'A acurácia do modelo contra 50%, que é a do sorteio',
        explicacao:
          'Com 2% de fraudes, responder sempre "legítima" já acerta 98%. E o que o banco usa hoje não é um sorteio.',
      },
      {
        texto: 'O modelo nas compras deste mês contra a regra nas do ano passado',
        explicacao:
          'Se as fraudes mudaram de um ano para o outro, não há como saber o que veio do modelo e o que veio da época.',
      },
      {
        texto: 'O modelo contra uma versão anterior dele, com menos features',
        explicacao: 'Isso diz se as features novas ajudam. Não diz se vale a pena aposentar a regra.',
      },
      {
        texto: 'O modelo contra a regra atual, nas mesmas compras e com a mesma métrica',
        explicacao:
          'Correta. A regra é o baseline do negócio. O modelo só se paga se achar mais fraudes, ou incomodar menos clientes, do que ela.',
      },
    ],
    correta: 3,
  },
  {
    id: 'fml-q11',
    enunciado: html`
      <p>
        No projeto da cerâmica, a regressão logística tem AUC de 0,771, e o classificador de Bayes, que conhece a probabilidade verdadeira de
        cada peça, 0,772. O que ainda pode melhorar bastante as previsões?
      </p>
    `,
    alternativas: [
      {
        texto: 'Medir algo novo de cada peça',
        explicacao:
          'Correta. Com estas cinco colunas, o teto é 0,772. Só uma informação que elas não trazem levanta o teto.',
      },
      {
        texto: 'Trocar a logística por uma rede neural',
        explicacao:
          'Nenhum algoritmo passa, em média, do classificador de Bayes com as mesmas colunas. Sobra 0,001 para ganhar.',
      },
      {
        texto: 'Treinar com dez vezes mais peças',
        explicacao: 'Mais exemplos aproximam o modelo do teto, e ele já está encostado. O teto não se move.',
      },
      {
        texto: 'Ajustar melhor os hiperparâmetros',
        explicacao: 'O ajuste também só reduz a distância até o teto, que já é de 0,001.',
      },
    ],
    correta: 0,
  },
  {
    id: 'fml-q12',
    enunciado: html`
      <p>
        O erro quadrático médio se decompõe em [f(X) − f̂(X)]² + Var(ε). O que um algoritmo melhor, com as mesmas features, consegue reduzir?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os dois termos, até o erro chegar a zero',
        explicacao: 'Isso só seria possível se as features determinassem o alvo por completo, sem nenhum ε.',
      },
      {
        texto: 'Só Var(ε), porque o ruído some com um bom ajuste',
        explicacao:
          'É o contrário. ε reúne o que não está nas features. Um modelo que parece eliminá-lo no treino decorou os exemplos.',
      },
      {
        texto: 'Só [f(X) − f̂(X)]², a distância entre o modelo e a relação verdadeira',
        explicacao: 'Correta. É o erro redutível. O outro termo depende do que não foi medido.',
      },
      {
        texto: 'Nenhum dos dois, porque f é desconhecida',
        explicacao:
          'f é desconhecida, mas se estima a partir dos exemplos. Estimá-la melhor é o que um bom algoritmo faz.',
      },
    ],
    correta: 2,
  },
  {
    id: 'fml-q13',
    enunciado: html`
      <p>
        No projeto, com 10% dos laudos trocados no treino e no teste, a AUC medida caiu de 0,771 para 0,649. O que aconteceu com o modelo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Piorou muito, porque aprendeu com 10% de exemplos errados',
        explicacao:
          'Medido com os laudos certos, esse mesmo modelo tem AUC de 0,770. Os erros, espalhados ao acaso, quase não mudaram a ordem das peças.',
      },
      {
        texto: 'Quase nada: os laudos errados do teste é que o fazem parecer pior',
        explicacao:
          'Correta. Com laudos certos no teste, a AUC é 0,770. O teste ruim conta como erro o que o modelo acertou.',
      },
      {
        texto: 'Sofreu overfitting, porque decorou os laudos trocados',
        explicacao:
          'Um modelo que decorasse os erros iria mal também no teste com laudos certos. Ele foi bem: 0,770.',
      },
      {
        texto: 'Perdeu exatamente o que se espera: 10% de erros tiram 0,1 da AUC',
        explicacao:
          'Não há essa proporção, e a queda foi de 0,122. Quando só 13% das peças têm defeito, 10% de trocas enchem a classe rara de peças boas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'fml-q14',
    enunciado: html`
      <p>
        Em produção, o erro de um modelo sobe mês a mês. A validação adversarial entre os dados do treino e os de agora dá AUC de 0,50. Qual é a
        explicação mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'Covariate shift: as features de agora são diferentes das do treino',
        explicacao:
          'Se fossem, um modelo conseguiria separar os dois conjuntos, e a AUC ficaria bem acima de 0,50.',
      },
      {
        texto: 'Overfitting: o modelo decorou o treino e erra em dados novos',
        explicacao:
          'O overfitting daria um erro alto desde o primeiro dia. Este começou menor e cresce com o tempo.',
      },
      {
        texto: 'Nenhuma mudança: AUC de 0,50 garante que o modelo continua válido',
        explicacao:
          'Ela só diz que as features se parecem. A relação delas com o alvo fica fora da conta, e o erro mostra que algo mudou.',
      },
      {
        texto: 'Concept drift: mudou a relação entre as features e o alvo',
        explicacao:
          'Correta. As colunas continuam iguais, mas já não levam à mesma resposta, como na argila nova do projeto. Só rótulos novos mostram isso.',
      },
    ],
    correta: 3,
  },
  {
    id: 'fml-q15',
    enunciado: html`
      <p>Um classificador acertou 900 dos 1.000 exemplos do teste. Qual é a margem de 95% dessa acurácia?</p>
    `,
    alternativas: [
      {
        texto: 'Cerca de ±0,9 ponto percentual',
        explicacao:
          'Esse é o erro padrão, √(0,9 × 0,1 ÷ 1.000) ≈ 0,0095. Para 95% de confiança, multiplique-o por 1,96.',
      },
      {
        texto: 'Cerca de ±5 pontos percentuais',
        explicacao:
          'Os 5% são a chance de o intervalo não conter o valor verdadeiro, não a largura dele. A largura depende do número de exemplos.',
      },
      {
        texto: 'Cerca de ±1,9 ponto percentual',
        explicacao:
          'Correta. 1,96 × √(0,9 × 0,1 ÷ 1.000) ≈ 0,0186. A acurácia verdadeira está, provavelmente, entre 88,1% e 91,9%.',
      },
      {
        texto: 'Zero, porque os acertos foram contados, e não estimados',
        explicacao:
          'Nestes 1.000 exemplos, a contagem é exata. Mas o que interessa é a acurácia em casos novos, e outros 1.000 dariam outro número.',
      },
    ],
    correta: 2,
  },
];
