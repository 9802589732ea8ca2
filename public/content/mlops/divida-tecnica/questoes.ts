/*
 * Holds the quiz of the topic as plain data: ten multiple-choice questions with four alternatives
 * apiece, where right and wrong answers alike carry an explanation. Statements go through the html
 * template tag, while alternatives and explanations are ordinary strings, a few of them with code
 * tags inside. The figures quoted are typed by hand rather than read from the project's
 * measurements, so they must be updated together when those change. Some recur across questions,
 * such as the AUC going from 0.7825 to 0.7829 in the second and the ninth.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * In each entry, correta is the position of the right alternative counted from 0, and that
 * alternative's explanation opens with "Correta.". Reordering alternatives means changing both
 * together: in div-q1 the value 1 marks the second option. Some numbers link questions: 12 months
 * × 9 systems × 0.03 gives the 3.24 yearly incidents in div-q2 and div-q3, and 6 systems give
 * 2.16. In div-q8, ten on/off flags make 2^10 = 1,024 combinations and the three that remain make
 * 2^3 = 8, of which 75% is 6.
 */
export const questoes: Questao[] = [
  {
    id: 'div-q1',
    enunciado: html`
      <p>
        Uma coluna de renda, tida como redundante, saiu do modelo de crédito. Depois do retreino, a AUC caiu só de
        0,7825 para 0,7786. O que mais deveria ter sido examinado?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada: com a AUC quase igual, cada cliente recebe a mesma decisão de antes',
        explicacao:
          'A AUC resume a ordem do conjunto todo. Clientes podem trocar de lugar sem que ela se mexa: aqui, 594 deles (3%) receberam outra decisão.',
      },
      {
        texto: 'As decisões de cada cliente e os pesos das outras colunas',
        explicacao:
          'Correta. O peso da renda do cadastro subiu 62%, e 594 clientes (3%) mudaram de decisão. É o CACE: mudar qualquer coisa muda tudo.',
      },
      {
        texto: 'A acurácia, que mostraria quais clientes trocaram de decisão',
        explicacao:
          'A acurácia também é um resumo. Um acerto que vira erro e um erro que vira acerto se cancelam nela.',
      },
      {
        texto: 'Só o peso da coluna retirada, já que os outros pesos não dependem dela',
        explicacao:
          'Os pesos são ajustados em conjunto. Quando uma coluna sai, as parecidas com ela assumem parte do seu papel.',
      },
    ],
    correta: 1,
  },
  {
    id: 'div-q2',
    enunciado: html`
      <p>
        Nove colunas de projetos antigos não acrescentam nada à AUC, mas também não a pioram. Qual é o melhor motivo
        para tirá-las?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cada uma depende de outro sistema, que pode quebrar e derrubar o modelo',
        explicacao:
          'Correta. Quando <code>legado_1</code> chegou em outra unidade, a AUC caiu 15 pontos. O modelo enxuto, que não a lê, nem percebeu.',
      },
      {
        texto: 'Elas causam um overfitting forte, e a AUC vai subir bastante sem elas',
        explicacao:
          'Com 20.000 clientes e uma regressão logística, nove colunas de ruído quase não pesam: a AUC foi de 0,7825 para 0,7829.',
      },
      {
        texto: 'Nenhum: com coeficientes perto de zero, elas não têm como causar dano',
        explicacao:
          'Um coeficiente pequeno vezes um valor enorme é um efeito grande. E, com elas, esperam-se 3,24 incidentes por ano, contra 2,16.',
      },
      {
        texto: 'Elas tomam o peso das features úteis, como uma renda toma o da outra',
        explicacao:
          'Isso acontece entre colunas que medem a mesma coisa. As antigas são quase só ruído e não substituem nenhuma outra.',
      },
    ],
    correta: 0,
  },
  {
    id: 'div-q3',
    enunciado: html`
      <p>
        Um modelo lê dados de 9 sistemas. Cada um quebra em 3% dos meses, de forma independente. Qual é a chance de um
        ano inteiro sem nenhum incidente?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 76%',
        explicacao:
          'Isso é 0,97⁹, a chance de um único mês sem incidente. O ano tem 12 meses, e são 108 chances de quebrar.',
      },
      {
        texto: 'Cerca de 69%',
        explicacao:
          'Isso é 0,97¹², a chance de um único sistema passar o ano inteiro bem. Os nove precisam conseguir.',
      },
      {
        texto: 'Cerca de 3,7%',
        explicacao:
          'Correta. São 12 × 9 = 108 chances de quebrar, e 0,97¹⁰⁸ ≈ 0,037. Com 6 sistemas, a chance sobe para 11,2%.',
      },
      {
        texto: 'Zero, pois se esperam 3,24 incidentes por ano',
        explicacao: '3,24 é uma média. Alguns anos têm seis incidentes, e uns poucos não têm nenhum.',
      },
    ],
    correta: 2,
  },
  {
    id: 'div-q4',
    enunciado: html`
      <p>
        A correção B foi treinada sobre a saída do modelo A1, que não sabia quem era autônomo. A1 foi trocado por A2,
        que sabe, e B continuou no ar, sem retreino. O que aconteceu com os autônomos?
      </p>
    `,
    alternativas: [
      {
        texto: 'O sistema melhorou, porque os ganhos de A2 e de B se somaram',
        explicacao: 'Os dois usam a mesma informação. Aplicar o mesmo ajuste duas vezes passa do ponto.',
      },
      {
        texto: 'Nada mudou, porque B deixa de corrigir quando a entrada já vem certa',
        explicacao:
          'B não sabe que a entrada mudou. Os coeficientes dele estão fixos e somam a mesma correção de sempre.',
      },
      {
        texto: 'O sistema piorou: a AUC caiu, e o risco previsto passou do real',
        explicacao:
          'Correta. O efeito foi contado duas vezes. A AUC caiu de 0,833 para 0,820, e o calote previsto foi a 26,5%, contra 20,1% reais.',
      },
      {
        texto: 'O sistema piorou, porque A2 é um modelo fraco para os autônomos',
        explicacao:
          'A2 sozinho manteve a AUC de 0,833 e previu 21,4% de calote, perto dos 20,1% reais. O defeito está na combinação com B.',
      },
    ],
    correta: 2,
  },
  {
    id: 'div-q5',
    enunciado: html`
      <p>
        O marketing lia o escore cru sem avisar. Saiu uma versão com a mesma AUC e <code>class_weight='balanced'</code>,
        e a oferta caiu de 33,5% para 7,5% dos clientes. O que resolve o problema na raiz?
      </p>
    `,
    alternativas: [
      {
        texto: 'Subir o limiar do marketing até a oferta voltar aos 33,5%',
        explicacao:
          'Conserta esta versão. A próxima mudança de escala quebra a campanha de novo, e outra vez sem aviso.',
      },
      {
        texto: 'Exigir que toda versão nova tenha AUC igual ou maior que a anterior',
        explicacao: 'A AUC só vê a ordem dos clientes, e a ordem quase não mudou. O que mudou foi a escala.',
      },
      {
        texto: 'Publicar um contrato com versão, em decisão ou percentil, e registrar os consumidores',
        explicacao:
          'Correta. O percentil não depende da escala: com ele, a oferta ficou em 24,9% e 24,8%. E o registro diz quem avisar a cada mudança.',
      },
      {
        texto: 'Treinar um segundo modelo que leve o escore novo de volta à escala antiga',
        explicacao:
          'Isso cria uma cascata de correção para refazer a cada versão, e o consumidor continua sem contrato.',
      },
    ],
    correta: 2,
  },
  {
    id: 'div-q6',
    enunciado: html`
      <p>
        Por causa de uma crise antiga, um modelo recusa quase todos os autônomos, que hoje pagam como os outros. Ele é
        retreinado todo mês, com o histórico e os rótulos novos. Por que a recusa continua?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os recusados não geram rótulos, e quase nada contradiz o histórico',
        explicacao:
          'Correta. O modelo escolhe os dados do próprio retreino. Sem exploração, só 2,8% dos autônomos eram aprovados no 6º ciclo.',
      },
      {
        texto: 'Um retreino por mês é pouco; com um por dia, o erro logo sumiria',
        explicacao:
          'Os rótulos seriam os mesmos, só que em lotes menores. Os dos recusados continuariam faltando.',
      },
      {
        texto: 'A regressão logística é simples demais para aprender que o risco mudou',
        explicacao:
          'Com 5% de exploração, o mesmo modelo chegou a aprovar 43,7% dos autônomos. Faltavam dados, e não capacidade.',
      },
      {
        texto: 'Os poucos autônomos aprovados dão muito calote e confirmam o histórico',
        explicacao:
          'Hoje eles pagam como os outros. Os rótulos deles apontam na direção certa, mas são poucos diante dos milhares da crise.',
      },
    ],
    correta: 0,
  },
  {
    id: 'div-q7',
    enunciado: html`
      <p>
        Na exploração, 5% dos recusados são aprovados por sorteio. Por que cada um deles entra no treino com peso 1 ÷
        0,05?
      </p>
    `,
    alternativas: [
      {
        texto: 'Para compensar o prejuízo dos calotes que a exploração provoca',
        explicacao:
          'O peso não é um valor em dinheiro. Ele é o mesmo para o sorteado que paga e para o que não paga.',
      },
      {
        texto: 'Para que os sorteados representem todos os recusados, e não só 5% deles',
        explicacao:
          'Correta. Cada sorteado fala por 20 recusados. Com o peso, os dados novos voltam a ter as proporções dos candidatos, e não as dos aprovados.',
      },
      {
        texto: 'Para equilibrar as classes, já que há menos calotes que pagamentos',
        explicacao:
          'Equilibrar classes é dar peso conforme o rótulo. Este peso vem da chance de ser sorteado, qualquer que seja o rótulo.',
      },
      {
        texto: 'Para reduzir o ruído da estimativa, já que os sorteados são poucos',
        explicacao:
          'O peso corrige o viés da seleção, mas não cria informação. Poucos casos com peso alto deixam a estimativa até mais ruidosa.',
      },
    ],
    correta: 1,
  },
  {
    id: 'div-q8',
    enunciado: html`
      <p>
        Das 10 flags de um serviço, 7 não mudam de valor há 90 dias, e os donos confirmam que não vão mais usá-las. O
        que fazer com elas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Guardá-las para ligar os próximos recursos sem criar flags novas',
        explicacao:
          'Foi o que a Knight Capital fez. Num servidor que ficou sem o deploy, a flag reaproveitada acordou o código antigo.',
      },
      {
        texto: 'Deixá-las como estão, porque uma flag parada não tem custo',
        explicacao:
          'Cada uma dobra as combinações possíveis. Basta um engano na configuração para cair num caminho que ninguém testa.',
      },
      {
        texto: 'Tirá-las da configuração e manter todo o código, por garantia',
        explicacao:
          'O caminho morto continua lá, à espera de um valor padrão errado. O código antigo já fica guardado no controle de versão.',
      },
      {
        texto: 'Apagar as flags e o código dos caminhos que não rodam mais',
        explicacao:
          'Correta. As combinações caem de 1.024 para 8, e as mesmas 12 configurações de teste passam a cobrir 75% delas.',
      },
    ],
    correta: 3,
  },
  {
    id: 'div-q9',
    enunciado: html`
      <p>
        Depois de um mês pagando dívida técnica, a AUC do modelo foi de 0,7825 para 0,7829. O que isso mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que o mês foi perdido, pois o sistema ficou igual ao que era',
        explicacao:
          'A AUC não mede incidentes, versões que quebram outras equipes nem caminhos sem teste. Tudo isso diminuiu.',
      },
      {
        texto: 'O esperado: a métrica mal muda, e melhora o que está em volta',
        explicacao:
          'Correta. Pagar dívida raramente mexe na métrica do modelo. O ganho está em menos fontes, menos incidentes e mudanças mais seguras.',
      },
      {
        texto: 'Que o modelo ficou melhor, e esse é o ganho a apresentar à diretoria',
        explicacao:
          'Uma diferença de 0,0004 é um empate: com outros clientes, ela pode trocar de sinal. O ganho está em outro lugar.',
      },
      {
        texto: 'Que as mudanças não chegaram ao modelo, ou a AUC teria caído',
        explicacao:
          'Saíram colunas que não contribuíam. Manter a AUC sem elas é justamente o que a importância por remoção indicava.',
      },
    ],
    correta: 1,
  },
  {
    id: 'div-q10',
    enunciado: html`
      <p>
        Qual destas situações é um laço de feedback?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um recomendador é treinado só com os cliques nos itens que ele mesmo mostrou',
        explicacao:
          'Correta. O modelo decide quais dados vão existir. Um item que nunca é mostrado nunca ganha cliques, e continua sem ser mostrado.',
      },
      {
        texto: 'Uma feature sai do modelo, e os pesos das outras mudam no retreino seguinte',
        explicacao:
          'Isso é entrelaçamento: o peso de cada feature depende das outras. As decisões não estão escolhendo os dados.',
      },
      {
        texto: 'A cobrança usa o escore de crédito sem que a equipe do modelo fique sabendo',
        explicacao:
          'Isso é um consumidor não declarado. Só viraria um laço se o que a cobrança faz alterasse os dados do próximo treino.',
      },
      {
        texto: 'Um segundo modelo recebe a saída do primeiro e a ajusta para um grupo de clientes',
        explicacao:
          'Isso é uma cascata de correção. A saída segue adiante, para outro modelo, e não volta ao treino do primeiro.',
      },
    ],
    correta: 0,
  },
];
