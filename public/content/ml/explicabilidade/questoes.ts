/*
 * Holds the topic's fifteen multiple-choice questions, each with a statement, four alternatives
 * and the position of the right one. Each alternative explains itself, so a wrong choice also gets
 * a reason. The later questions quote results of the guided project: their numbers are read from
 * medidas and set into the text with n3 or directly, once, when the module loads. The rest of the
 * wording is fixed, so the argument in those questions holds only while the measurements keep
 * telling the same story.
 */
import { n3 } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/explicabilidade';

/**
 * These feed the questions about the project. Question 11 contrasts the operator's impurity
 * importance with its permutation importance, and quotes the latter on the test and on the
 * training data; its answer needs the operator above the product type by impurity and near zero on
 * the test. Question 12 sets the drop for one torque sensor against medidas.torquesJuntos, and
 * makes sense only if the joint drop is much the larger. Question 14 needs risco.semVisitas below
 * risco.previsto while risco.real stays apart from both, since its point is that the prediction
 * moves and the failures don't.
 */
const { impureza, permutacao, risco } = medidas;
/**
 * Feeds question 15 alone. The statement there says in fixed text that the predicted mean is 17%
 * above the observed rate, so H.previsto / H.observado must stay near 1.17: 0.117 against 0.100,
 * for instance. The AUC above 0,86 in all three types is typed in too. The right answer blames the
 * sample for the gap, and the last alternative says that lowering the predictions would move them
 * away from the true risk. Both need H.verdadeiro to lie close to H.previsto and away from
 * H.observado, with H.falhas small.
 */
const { H } = medidas.porTipo;

/**
 * The index in correta counts from 0, so 1 marks the second alternative. Reordering the
 * alternatives means changing it, and the explanation of the right one must keep its opening
 * "Correta.", which no other has. The wrong numeric options are the results of typical slips, and
 * their explanations depend on the exact figures. In question 13, A adds 0,20 when it enters first
 * and 0,40 when it enters after B, which gives the right mean, 0,30; the two halves of that sum
 * are offered as wrong answers, along with 0,25, half of the total gain 0,60 - 0,10.
 */
export const questoes: Questao[] = [
  {
    id: 'exp-q1',
    enunciado: html`
      <p>
        Uma equipe usa uma árvore de decisão com três perguntas. Outra usa uma rede neural e calcula valores SHAP para
        cada previsão. Como se descrevem as duas soluções?
      </p>
    `,
    alternativas: [
      {
        texto: 'As duas são interpretáveis, porque ambas dão um motivo para cada previsão',
        explicacao:
          'O SHAP dá um motivo, mas a rede continua uma caixa-preta. Interpretável é o modelo cujo funcionamento se lê diretamente.',
      },
      {
        texto: 'A árvore é interpretável; a rede é uma caixa-preta explicada depois do treino',
        explicacao:
          'Correta. Na árvore, o próprio modelo é a explicação. Na rede, ela vem de uma técnica aplicada por fora.',
      },
      {
        texto: 'A árvore só dá explicações globais; a rede, por usar o SHAP, só dá explicações locais',
        explicacao:
          'O caminho de um caso até a folha é uma explicação local. E a média dos valores absolutos do SHAP dá uma visão global.',
      },
      {
        texto: 'A rede é interpretável, porque tem pesos; a árvore precisa de uma técnica à parte',
        explicacao:
          'Ter pesos não basta: são milhares, combinados em camadas. Já três perguntas se leem de uma vez.',
      },
    ],
    correta: 1,
  },
  {
    id: 'exp-q2',
    enunciado: html`
      <p>
        Um cliente pergunta por que o crédito <em>dele</em> foi recusado por um gradient boosting. O que responde à
        pergunta?
      </p>
    `,
    alternativas: [
      {
        texto: 'A importância por permutação, medida no teste',
        explicacao:
          'Ela é global: diz de que colunas o modelo depende no conjunto. Para este cliente, o que pesou pode ter sido outra.',
      },
      {
        texto: 'O gráfico de dependência parcial da renda',
        explicacao:
          'Ele mostra o efeito médio de uma feature sobre todos os clientes, e não o que decidiu este caso.',
      },
      {
        texto: 'Os valores SHAP ou o LIME daquela previsão',
        explicacao:
          'Correta. A pergunta é sobre um caso, e pede uma explicação local: quanto cada feature dele empurrou o resultado.',
      },
      {
        texto: 'A AUC do modelo entre os clientes da mesma idade',
        explicacao:
          'Isso avalia o modelo num grupo. Diz se ele ordena bem, mas não diz o motivo de nenhuma decisão.',
      },
    ],
    correta: 2,
  },
  {
    id: 'exp-q3',
    enunciado: html`
      <p>
        Numa random forest, <code>id_cliente</code>, um número sorteado, aparece bem colocado em
        <code>feature_importances_</code>. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com tantos valores distintos, algum corte separa o treino por acaso',
        explicacao:
          'Correta. A impureza é somada no treino, e mais cortes possíveis são mais chances de um deles parecer bom.',
      },
      {
        texto: 'Os ids são números grandes, e as árvores dão mais peso às escalas maiores',
        explicacao: 'Uma árvore só usa a ordem dos valores. Dividir os ids por mil não mudaria nada.',
      },
      {
        texto: 'A floresta achou no id um padrão real, que vai se repetir em clientes novos',
        explicacao:
          'Um número sorteado não traz padrão nenhum. A permutação no teste daria a ele um valor perto de zero.',
      },
      {
        texto: 'Faltam árvores: com mais delas, a importância do id iria a zero',
        explicacao:
          'Mais árvores estabilizam o número, mas não tiram o viés. Todas têm a mesma preferência por colunas com muitos valores.',
      },
    ],
    correta: 0,
  },
  {
    id: 'exp-q4',
    enunciado: html`
      <p>
        Como se calcula a importância por permutação de uma coluna?
      </p>
    `,
    alternativas: [
      {
        texto: 'Tira-se a coluna, treina-se o modelo de novo e comparam-se as duas notas',
        explicacao:
          'Esse é outro método, mais caro, que avalia um modelo diferente. Na permutação, o modelo é sempre o mesmo.',
      },
      {
        texto: 'Soma-se a redução de impureza de todos os cortes que usam a coluna',
        explicacao: 'Essa é a importância por impureza, que só existe em árvores e vem do treino.',
      },
      {
        texto: 'Embaralham-se as linhas inteiras, com o alvo, e mede-se quanto a nota varia',
        explicacao:
          'Trocar linhas inteiras de lugar não muda a nota. É preciso romper a ligação de uma coluna com o resto da linha.',
      },
      {
        texto: 'Embaralha-se só a coluna e mede-se quanto cai a nota do modelo já treinado',
        explicacao: 'Correta. Os valores vão para as linhas erradas. Se o modelo dependia deles, a nota cai.',
      },
    ],
    correta: 3,
  },
  {
    id: 'exp-q5',
    enunciado: html`
      <p>
        Uma floresta usa <code>renda</code> e <code>renda_declarada</code>, quase idênticas. As duas têm importância por
        permutação baixa. O que se pode concluir?
      </p>
    `,
    alternativas: [
      {
        texto: 'A renda não importa, e as duas colunas podem sair do modelo',
        explicacao:
          'É o engano perigoso. Cada uma parece dispensável porque a outra está lá; sem as duas, a nota pode desabar.',
      },
      {
        texto: 'Pouco: ao embaralhar uma, o modelo ainda tem a outra',
        explicacao:
          'Correta. As duas dividem a importância. Para saber quanto a renda vale, embaralhe-as juntas.',
      },
      {
        texto: 'As duas se anulam, uma com efeito positivo e a outra, negativo',
        explicacao:
          'A permutação mede a queda da nota, e não o sentido do efeito. Se o modelo dependesse de um equilíbrio assim, rompê-lo derrubaria a nota.',
      },
      {
        texto: 'Faltaram repetições: com mais embaralhamentos, as duas subiriam',
        explicacao:
          'Mais repetições reduzem o ruído da média. A outra coluna continua cobrindo a falta em todas elas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'exp-q6',
    enunciado: html`
      <p>
        Um modelo prevê 0,80 para um cliente, e o valor base é 0,30. Quanto somam os valores SHAP dessa previsão?
      </p>
    `,
    alternativas: [
      {
        texto: '0,80',
        explicacao:
          'Essa é a previsão inteira. As contribuições explicam só o caminho do valor base até ela.',
      },
      {
        texto: '1,00',
        explicacao:
          'Quem soma 1 são as importâncias por impureza. Os valores SHAP estão na unidade da previsão.',
      },
      {
        texto: '0,50',
        explicacao:
          'Correta. Valor base + contribuições = previsão, então a soma é 0,80 − 0,30. Algumas parcelas podem ser negativas.',
      },
      {
        texto: '1,10',
        explicacao: 'O valor base é subtraído da previsão, e não somado: ele é o ponto de partida.',
      },
    ],
    correta: 2,
  },
  {
    id: 'exp-q7',
    enunciado: html`
      <p>
        Como o LIME explica uma previsão?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ajusta um modelo linear às respostas da caixa-preta em variações próximas do caso',
        explicacao:
          'Correta. Perto do caso, um modelo simples pode imitar o complicado. Os coeficientes só valem naquela vizinhança.',
      },
      {
        texto: 'Ajusta um modelo linear aos rótulos do treino inteiro e lê os coeficientes',
        explicacao:
          'Isso seria outro modelo, e global. O LIME imita as respostas da caixa-preta, e só perto de um caso.',
      },
      {
        texto: 'Tira a média do que cada feature acrescenta em todas as ordens de entrada',
        explicacao: 'Essa é a definição dos valores de Shapley, a base do SHAP.',
      },
      {
        texto: 'Abre o modelo e segue os pesos internos, da entrada até a saída',
        explicacao: 'O LIME não olha dentro do modelo. Só pede previsões, e por isso serve para qualquer um.',
      },
    ],
    correta: 0,
  },
  {
    id: 'exp-q8',
    enunciado: html`
      <p>
        Numa base com 2% de fraudes, um modelo tem 98% de acurácia. O que esse número diz?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que o modelo encontra 98% das fraudes',
        explicacao: 'Isso seria o recall. A acurácia conta todas as compras, e quase todas são legítimas.',
      },
      {
        texto: 'Que 98% dos alarmes do modelo são fraudes de verdade',
        explicacao: 'Isso seria a precisão. Dá para ter 98% de acurácia sem dar um alarme sequer.',
      },
      {
        texto: 'Que o modelo decorou o treino, pois a nota é alta demais',
        explicacao: 'Overfitting se vê comparando treino e teste. Aqui, 98% nem é uma nota alta.',
      },
      {
        texto: 'Quase nada: nunca apontar fraude também dá 98%',
        explicacao:
          'Correta. O modelo empata com quem não faz nada. É preciso olhar o recall, a precisão ou a PR-AUC.',
      },
    ],
    correta: 3,
  },
  {
    id: 'exp-q9',
    enunciado: html`
      <p>
        Um banco quer que um LLM escreva ao cliente o motivo da recusa do crédito. Qual é o jeito certo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Enviar a ficha do cliente e pedir que o LLM deduza o motivo mais provável',
        explicacao:
          'O LLM não viu a conta do modelo de crédito. Vai escrever um motivo plausível, que pode ser falso.',
      },
      {
        texto: 'Enviar as contribuições calculadas e proibir qualquer outro fator',
        explicacao:
          'Correta. A explicação sai do modelo que decidiu, e o LLM só a redige. Ainda convém conferir o texto contra a lista.',
      },
      {
        texto: 'Enviar a importância global das features e pedir que ele cite as três primeiras',
        explicacao: 'Todo cliente receberia o mesmo motivo, até quem tem essas três features a seu favor.',
      },
      {
        texto: 'Enviar só a decisão, com temperatura zero, para que ele não invente nada',
        explicacao:
          'A temperatura zero torna a resposta mais repetível, e não mais verdadeira. Sem os fatores, ele só pode inventá-los.',
      },
    ],
    correta: 1,
  },
  {
    id: 'exp-q10',
    enunciado: html`
      <p>
        O que mostra o gráfico de dependência parcial do torque?
      </p>
    `,
    alternativas: [
      {
        texto: 'A taxa de falhas observada entre as máquinas que operam em cada faixa de torque',
        explicacao:
          'Isso se calcula sem modelo, com máquinas diferentes em cada faixa. O PDP usa previsões, sempre das mesmas máquinas.',
      },
      {
        texto: 'Quanto a AUC do modelo cai quando a coluna do torque é embaralhada',
        explicacao: 'Essa é a importância por permutação: um número só, que não mostra a forma do efeito.',
      },
      {
        texto: 'A previsão média quando todas as máquinas recebem cada valor de torque',
        explicacao:
          'Correta. As outras colunas ficam como estão. Por ser uma média, a curva pode esconder grupos com efeitos diferentes.',
      },
      {
        texto: 'Quanto o risco real mudaria se a fábrica regulasse o torque das máquinas',
        explicacao:
          'O PDP mostra o que o modelo responde. Que o mundo responda igual é uma hipótese causal, que o gráfico não testa.',
      },
    ],
    correta: 2,
  },
  {
    id: 'exp-q11',
    enunciado: html`
      <p>
        No projeto, o código do operador tem importância por impureza ${n3(impureza.operador)}, e o tipo de produto,
        ${n3(impureza.tipo_cod)}. O chefe da fábrica quer mandar os operadores para um curso. O que fazer antes?
      </p>
    `,
    alternativas: [
      {
        texto: 'Medir a importância por permutação no teste',
        explicacao: `Correta. Ali o operador vale ${n3(permutacao.operador.teste)}, ou seja, nada. Os 400 valores dele só ajudavam a decorar o treino.`,
      },
      {
        texto: 'Medir a importância por permutação no treino',
        explicacao: `No treino, o que foi decorado também conta, e o operador ainda parece útil: ${n3(permutacao.operador.treino)}.`,
      },
      {
        texto: 'Padronizar as colunas e treinar a floresta de novo',
        explicacao:
          'A padronização não muda a ordem dos valores nem o número de cortes possíveis. O viés continuaria.',
      },
      {
        texto: 'Tirar o tipo de produto, que importa menos que o operador',
        explicacao: 'O tipo tem efeito real. Ele perde na impureza porque só tem três valores.',
      },
    ],
    correta: 0,
  },
  {
    id: 'exp-q12',
    enunciado: html`
      <p>
        Embaralhar cada sensor de torque derruba a AUC em ${n3(permutacao.torque.teste)}. Embaralhar os dois juntos
        a derruba em ${n3(medidas.torquesJuntos)}. Qual é a leitura?
      </p>
    `,
    alternativas: [
      {
        texto: 'Há um erro na conta: a queda do par tem que ser a soma das duas',
        explicacao:
          'As importâncias por permutação não são parcelas de um total. A do grupo pode ser maior ou menor que a soma.',
      },
      {
        texto: 'O torque pouco importa, e o par só cai mais por criar máquinas impossíveis',
        explicacao:
          'É o contrário. Com a mesma permutação, os dois sensores continuam de acordo. Quem os faz discordar é embaralhar um só.',
      },
      {
        texto: 'Cada sensor mede uma coisa, e o modelo precisa dos dois ao mesmo tempo',
        explicacao: 'Se precisasse dos dois, perder um já derrubaria muito a AUC.',
      },
      {
        texto: 'O torque importa muito, e cada sensor cobre a falta do outro',
        explicacao:
          'Correta. A informação só some quando os dois são embaralhados. Colunas aparentadas se medem em grupo.',
      },
    ],
    correta: 3,
  },
  {
    id: 'exp-q13',
    enunciado: html`
      <p>
        Num modelo com duas features, v(∅) = 0,10, v({A}) = 0,30, v({B}) = 0,20 e v({A, B}) = 0,60. Qual é o valor de
        Shapley de A?
      </p>
    `,
    alternativas: [
      {
        texto: '0,20',
        explicacao: 'É o que A acrescenta quando entra primeiro: 0,30 − 0,10. Falta a outra ordem.',
      },
      {
        texto: '0,30',
        explicacao:
          'Correta. Entrando primeiro, A acrescenta 0,20. Entrando depois de B, 0,60 − 0,20 = 0,40. A média é 0,30.',
      },
      {
        texto: '0,40',
        explicacao: 'É o que A acrescenta quando entra depois de B: 0,60 − 0,20. Falta a outra ordem.',
      },
      {
        texto: '0,25',
        explicacao:
          'É metade do ganho total, 0,50. A divisão só seria igual se A e B acrescentassem o mesmo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'exp-q14',
    enunciado: html`
      <p>
        As visitas técnicas têm a maior contribuição na máquina de maior risco. Com as visitas zeradas, o modelo prevê
        menos falhas. O gerente quer cortá-las. O que você responde?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pode cortar: o SHAP e a previsão com as visitas zeradas concordam',
        explicacao:
          'As duas contas interrogam o mesmo modelo, que aprendeu uma correlação. Concordar não as torna causais.',
      },
      {
        texto: 'Pode cortar, desde que a permutação no teste confirme a importância',
        explicacao:
          'Ela confirma que as visitas ajudam a prever. Um sintoma também ajuda a prever, sem causar nada.',
      },
      {
        texto: 'As visitas são um sintoma do risco: cortá-las muda a previsão, mas não as falhas',
        explicacao: `Correta. O risco previsto cai de ${n3(risco.previsto)} para ${n3(risco.semVisitas)}, e o verdadeiro continua em ${n3(risco.real)}. O técnico vem porque a máquina está mal.`,
      },
      {
        texto: 'O SHAP foi mal calculado: uma coluna que não é causa deveria receber zero',
        explicacao:
          'Recebe zero a coluna que o modelo não usa. Ele usa as visitas, e o SHAP mostrou isso corretamente.',
      },
    ],
    correta: 2,
  },
  {
    id: 'exp-q15',
    enunciado: html`
      <p>
        A AUC passa de 0,86 nos três tipos de produto. No tipo H, com ${H.maquinas} máquinas, o risco médio previsto é
        ${n3(H.previsto)}, 17% acima da taxa observada, ${n3(H.observado)}. O que isso indica?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um possível erro de calibração no tipo H, a confirmar com mais dados',
        explicacao: `Correta. A AUC não vê o nível das probabilidades, então é preciso conferi-lo por grupo. Mas a taxa de um grupo pequeno oscila: no projeto, o risco verdadeiro era ${n3(H.verdadeiro)}, e a diferença vinha da amostra.`,
      },
      {
        texto: 'Um erro de conta: com AUC alta, o previsto bate com o observado',
        explicacao: 'A AUC só olha a ordem. Divida todas as probabilidades por dois, e ela não muda.',
      },
      {
        texto: 'Que o modelo ordena mal as máquinas do tipo H',
        explicacao: `A ordem é o que a AUC mede, e a do tipo H é ${n3(H.auc)}. A diferença está no nível das probabilidades.`,
      },
      {
        texto: 'Um viés comprovado: é preciso reduzir as previsões do tipo H',
        explicacao: `A taxa vem de só ${H.falhas} falhas. No projeto, reduzir as previsões as afastaria do risco verdadeiro, ${n3(H.verdadeiro)}.`,
      },
    ],
    correta: 0,
  },
];
