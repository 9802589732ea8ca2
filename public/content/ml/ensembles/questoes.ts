/*
 * Holds the quiz of the ensemble topic: 15 multiple-choice questions as plain data, each with four
 * alternatives and an explanation for every one of them. The list is built once, when the module
 * loads, and the topic object carries it unchanged. Most numbers are typed into the text, but
 * three questions take theirs from the measured data that the lesson also reads, so quiz and
 * lesson quote the same experiments. The formatting helpers turn those measurements into text at
 * load time. The sentences around them are fixed, so new measurements call for rereading the
 * conclusions as well.
 */
import { formatar, n3, porcento } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/ensembles';
import { acuraciaQueEsconde, extrapolacao } from './dados';

/**
 * These two points of one experiment feed question ens-q12: noFundo is the round where the log
 * loss is lowest, noFim a later round. The question works only while the two metrics disagree,
 * with accuracy higher at noFim and log loss higher too. One explanation also says that the log
 * loss more than tripled, so noFim.logLoss has to stay above three times noFundo.logLoss; going
 * from 0.2 to 0.7 would satisfy that, going from 0.2 to 0.5 would not. The compiler checks none of
 * this, so verify it whenever the data is regenerated.
 */
const { noFundo, noFim } = acuraciaQueEsconde;

/**
 * correta is a zero-based index into alternativas, so reordering the alternatives means changing
 * it too. A quick check is that the explanation at that index is the one starting with "Correta.";
 * in ens-q15, correta 3 points at the fourth alternative, where 0.95/1.0475 gives about 0.91.
 * Wrong alternatives come from specific slips: in ens-q8 the mean is 1.75/3, about 0.58, while
 * just one of the three votes passes 0.5, so hard and soft voting differ. Keep the ids distinct.
 * Statements go through the html tag; alternatives and explanations are ordinary strings, two of
 * them templates with measured values.
 */
export const questoes: Questao[] = [
  {
    id: 'ens-q1',
    enunciado: html`<p>Qual é a diferença central entre bagging e boosting?</p>`,
    alternativas: [
      {
        texto: 'O bagging treina modelos independentes; o boosting, um após o outro',
        explicacao:
          'Correta. No boosting, cada modelo trabalha sobre o que os anteriores erraram. No bagging, nenhum depende do outro, e eles podem ser treinados em paralelo.',
      },
      {
        texto: 'O bagging mistura algoritmos diferentes; o boosting repete sempre o mesmo',
        explicacao:
          'Os dois repetem o mesmo algoritmo, quase sempre uma árvore. Quem mistura algoritmos é o stacking ou a votação.',
      },
      {
        texto: 'O bagging serve para classificação; o boosting, para regressão',
        explicacao: 'Os dois servem para as duas tarefas. A diferença está em como os modelos são treinados.',
      },
      {
        texto: 'O bagging reduz o viés dos modelos; o boosting, a variância deles',
        explicacao:
          'É o contrário. A média do bagging reduz a variância, e as correções do boosting reduzem o viés.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ens-q2',
    enunciado: html`<p>Com qual modelo de base o bagging costuma ajudar mais?</p>`,
    alternativas: [
      {
        texto: 'Uma regressão logística, que muda pouco de uma amostra para outra',
        explicacao:
          'As cem logísticas saem quase iguais, e a média delas é quase a original. No artigo, a acurácia praticamente não mudou.',
      },
      {
        texto: 'Uma árvore profunda, sem poda',
        explicacao:
          'Correta. Ela tem variância alta: cada amostra dá uma árvore diferente, e a média cancela as oscilações. O laboratório da lição de random forest mostra a força desse voto.',
      },
      {
        texto: 'Um toco, a árvore de um corte só',
        explicacao:
          'O problema do toco é o viés: ele é simples demais. A média de tocos parecidos continua simples. Quem aproveita tocos é o boosting.',
      },
      {
        texto: 'Um modelo que prevê sempre a média',
        explicacao: 'Ele quase não varia entre as amostras. Não há oscilação para cancelar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ens-q3',
    enunciado: html`
      <p>
        Numa rodada do AdaBoost, o modelo errou alguns exemplos do treino. O que acontece com eles na rodada seguinte?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ganham peso, e o próximo modelo dá mais atenção a eles',
        explicacao:
          'Correta. O peso dos erros é multiplicado por e^α, e o dos acertos, dividido pelo mesmo fator.',
      },
      {
        texto: 'São retirados do treino, porque devem ser ruído',
        explicacao: 'O AdaBoost não descarta ninguém. Ele insiste até nos exemplos de rótulo errado.',
      },
      {
        texto: 'Perdem peso, para não atrapalhar o próximo modelo',
        explicacao:
          'Quem perde peso são os acertos. Se fossem os erros, o próximo modelo repetiria o anterior.',
      },
      {
        texto: 'Têm a mesma chance que os outros num novo sorteio com reposição',
        explicacao: 'Sortear com chances iguais, sem olhar os erros, é o que faz o bagging.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ens-q4',
    enunciado: html`
      <p>
        No AdaBoost, α = ½·ln((1 − ε)/ε). Num problema de duas classes, qual é o peso de um modelo com erro ponderado ε
        = 0,5?
      </p>
    `,
    alternativas: [
      {
        texto: '0,5',
        explicacao: 'Esse é o erro, não o peso. Ponha 0,5 na fórmula: a fração dentro do logaritmo vale 1.',
      },
      {
        texto: '1',
        explicacao: 'A fração (1 − ε)/ε vale 1, mas ainda falta tirar o logaritmo.',
      },
      {
        texto: '0',
        explicacao: 'Correta. ½·ln 1 = 0. Um modelo que acerta como uma moeda não vale nada na votação.',
      },
      {
        texto: 'Infinito',
        explicacao: 'O peso cresce sem limite quando ε se aproxima de 0, o modelo perfeito.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ens-q5',
    enunciado: html`<p>No gradient boosting com perda quadrática, o que cada árvore nova aprende a prever?</p>`,
    alternativas: [
      {
        texto: 'O próprio y, numa amostra sorteada com reposição',
        explicacao: 'Isso é bagging. No boosting, o alvo muda a cada rodada.',
      },
      {
        texto: 'O resíduo y − F(x) da soma das árvores anteriores',
        explicacao:
          'Correta. O resíduo é o gradiente da perda ½(y − F)² com o sinal trocado. Somar uma árvore que o imita é dar um passo ladeira abaixo.',
      },
      {
        texto: 'A diferença entre y e a previsão da última árvore sozinha',
        explicacao:
          'A última árvore é só uma correção pequena. O erro que interessa é o do modelo inteiro, a soma de todas.',
      },
      {
        texto: 'O quadrado do erro de cada exemplo, (y − F(x))²',
        explicacao: 'O quadrado perde o sinal. A árvore não saberia se a previsão deve subir ou descer.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ens-q6',
    enunciado: html`
      <p>
        Você baixa a taxa de aprendizado de um boosting de 0,3 para 0,03. O que deve fazer com o número de árvores?
      </p>
    `,
    alternativas: [
      {
        texto: 'Diminuir, porque passos menores são mais precisos',
        explicacao:
          'Com passos menores e menos passos, o modelo mal sai da previsão inicial. É underfitting.',
      },
      {
        texto: 'Aumentar, porque cada árvore contribui menos',
        explicacao:
          'Correta. Com um décimo do passo, conte com cerca de dez vezes as rodadas. A validação dá o número certo.',
      },
      {
        texto: 'Manter, porque a taxa só muda o tempo de treino',
        explicacao:
          'A taxa multiplica cada árvore e muda as previsões. O tempo de uma rodada é que fica igual.',
      },
      {
        texto: 'Manter, porque a biblioteca compensa com árvores mais fundas',
        explicacao: 'A profundidade é outro hiperparâmetro, e não muda sozinha.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ens-q7',
    enunciado: html`<p>Por que o meta-modelo do stacking é treinado com previsões feitas fora do fold?</p>`,
    alternativas: [
      {
        texto: 'Para o treino terminar mais depressa',
        explicacao:
          'Ele demora mais: com 5 folds, cada modelo de base é treinado cinco vezes, e mais uma no fim.',
      },
      {
        texto: 'Para o meta-modelo ter cinco vezes mais linhas de treino',
        explicacao: 'O número de linhas é o mesmo. Cada uma recebe uma previsão de cada modelo de base.',
      },
      {
        texto: 'Porque, no próprio treino, um modelo parece melhor do que é',
        explicacao:
          'Correta. Uma árvore sem poda acerta todo o treino, e o meta-modelo aprenderia a ouvir só a ela. É um vazamento: a previsão já conhecia o rótulo.',
      },
      {
        texto: 'Porque assim não é preciso guardar um conjunto de teste para o fim',
        explicacao:
          'Essas previsões treinam o meta-modelo. Para avaliar o conjunto todo, ainda são necessários dados que ele não viu.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ens-q8',
    enunciado: html`
      <p>
        Três modelos dão a uma compra as probabilidades de fraude 0,9, 0,4 e 0,45. Com limiar 0,5, o que dizem o voto
        rígido e o voto suave?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os dois dizem que é fraude',
        explicacao: 'No voto rígido, o 0,9 vale um voto só, e perde para os outros dois.',
      },
      {
        texto: 'Os dois dizem que não é fraude',
        explicacao: 'O voto suave usa a média, (0,9 + 0,4 + 0,45)/3 ≈ 0,58, que passa do limiar.',
      },
      {
        texto: 'O rígido diz que não é; o suave, que é',
        explicacao:
          'Correta. No rígido, dá 2 a 1 contra a fraude. No suave, a média é cerca de 0,58: a convicção do primeiro pesa mais que a dúvida dos outros.',
      },
      {
        texto: 'O rígido diz que é; o suave, que não é',
        explicacao: 'Está trocado. Só um modelo passa de 0,5, e é a média que ele consegue puxar para cima.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ens-q9',
    enunciado: html`
      <p>
        Você passa de 200 para 5.000 árvores numa random forest e num gradient boosting sem parada antecipada. Qual dos
        dois corre o risco de piorar em dados novos?
      </p>
    `,
    alternativas: [
      {
        texto: 'Só a floresta, porque as árvores dela são mais fundas',
        explicacao:
          'Cada árvore funda decora a sua amostra, mas somar mais delas só deixa a média mais estável.',
      },
      {
        texto: 'Só o boosting, porque cada árvore ajusta mais o treino',
        explicacao:
          'Correta. Quando o padrão acaba, os resíduos que sobram são ruído, e as novas árvores o aprendem. Na floresta, mais árvores só custam tempo.',
      },
      {
        texto: 'Os dois, porque mais árvores são sempre mais complexidade',
        explicacao:
          'Na floresta, as árvores são independentes, e a média converge. O erro chega a um patamar e fica nele.',
      },
      {
        texto: 'Nenhum, porque combinar modelos impede o overfitting',
        explicacao: `No projeto guiado, o log loss do boosting vai de ${n3(medidas.parada.logLoss)}, com parada, a ${n3(medidas.parada.semParar)}, com 1.000 rodadas.`,
      },
    ],
    correta: 1,
  },
  {
    id: 'ens-q10',
    enunciado: html`
      <p>
        Num gradient boosting com log loss, uma peça tem y = 1, e o modelo lhe dá p = 0,8. Qual é o pseudo-resíduo dela?
      </p>
    `,
    alternativas: [
      {
        texto: '0,2',
        explicacao: 'Correta. É y − p = 1 − 0,8. O sinal positivo pede que o escore da peça suba um pouco.',
      },
      {
        texto: '−0,2',
        explicacao: 'Esse é o gradiente, p − y. O pseudo-resíduo aponta para o lado oposto, ladeira abaixo.',
      },
      {
        texto: '0,16',
        explicacao: 'Essa é a curvatura, p·(1 − p), que entra no denominador do valor da folha.',
      },
      {
        texto: '0',
        explicacao:
          'Com limiar 0,5 a classe já está certa, mas o log loss olha a probabilidade. Ela ainda pode melhorar.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ens-q11',
    enunciado: html`
      <p>
        Um exemplo do treino tem o rótulo trocado, e o modelo o contraria com convicção: a margem y·F é −3. Por que ele
        puxa mais a próxima árvore no AdaBoost do que num boosting com log loss?
      </p>
    `,
    alternativas: [
      {
        texto: 'O AdaBoost usa árvores mais fundas, que conseguem isolar o exemplo',
        explicacao:
          'Por padrão, ele usa tocos. E o peso de um exemplo vem da perda, seja qual for a profundidade.',
      },
      {
        texto: 'Na perda exponencial, o peso de um erro cresce sem limite',
        explicacao:
          'Correta. Na margem −3, o peso é e³ ≈ 20, e o pseudo-resíduo do log loss nunca passa de 1. Mas trocar a perda não basta contra o ruído: no artigo, o que protegeu foram a taxa pequena e a parada antecipada.',
      },
      {
        texto: 'O log loss reconhece os rótulos trocados e os tira do treino',
        explicacao:
          'Nenhuma das perdas sabe que o rótulo está errado. No log loss, o exemplo continua puxando, com força 0,95.',
      },
      {
        texto: 'O AdaBoost só treina cada árvore com os exemplos que errou',
        explicacao: 'Todos os exemplos continuam no treino. O que muda são os pesos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ens-q12',
    enunciado: html`
      <p>
        Num boosting com taxa 1,0, da rodada ${noFundo.rodada} à ${noFim.rodada}, a acurácia em dados novos sobe de
        ${porcento(noFundo.acuracia, 1)} para ${porcento(noFim.acuracia, 1)}. O log loss, nos mesmos dados, vai de
        ${formatar(noFundo.logLoss)} para ${formatar(noFim.logLoss)}. O que aconteceu?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo melhorou em tudo, já que as duas métricas subiram',
        explicacao: 'No log loss, menor é melhor. Ele mais que triplicou.',
      },
      {
        texto: 'Há um erro de conta: mais acurácia dá sempre menos log loss',
        explicacao:
          'A acurácia só vê de que lado do limiar a probabilidade caiu. O log loss vê o valor dela, e os dois podem discordar.',
      },
      {
        texto: 'Overfitting das probabilidades, que ficaram extremas demais',
        explicacao:
          'Correta. O modelo ainda acerta a classe, mas diz quase 0 ou quase 1 para tudo. Quando erra, erra com certeza, e o log loss cobra caro.',
      },
      {
        texto: 'Underfitting: com mais rodadas, o log loss voltaria a cair',
        explicacao: 'O fundo da curva já passou. Mais rodadas afastam ainda mais as probabilidades do meio.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ens-q13',
    enunciado: html`
      <p>
        Você ajusta <code>HistGradientBoostingClassifier(max_iter=1000)</code> em 5.000 linhas, sem mexer em mais nada.
        Quantas rodadas ele treina?
      </p>
    `,
    alternativas: [
      {
        texto: 'Até o log loss da validação interna parar de melhorar',
        explicacao:
          'Isso exigiria early_stopping=True. Com 5.000 linhas, o padrão não separa validação nenhuma.',
      },
      {
        texto: 'Todas as 1.000, porque a parada fica desligada nessa base',
        explicacao:
          "Correta. O padrão, early_stopping='auto', só liga a parada acima de 10.000 linhas. Em bases menores, passe True.",
      },
      {
        texto: 'Só 100, o teto que vale para bases pequenas',
        explicacao: '100 é o valor padrão de max_iter, não um teto. Você pediu 1.000.',
      },
      {
        texto: 'Até acertar todas as linhas do treino',
        explicacao:
          'Acertar o treino não interrompe nada. As rodadas continuam, e as probabilidades ficam cada vez mais extremas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ens-q14',
    enunciado: html`
      <p>
        Um boosting de árvores prevê o desgaste de um motor pela temperatura. No treino, ela vai de 20 a 80 °C, e o
        desgaste sobe com ela. O que o modelo prevê para 95 °C?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um valor maior, seguindo a tendência do treino',
        explicacao:
          'Quem prolonga a tendência é um modelo linear. Uma folha guarda um número, sem inclinação.',
      },
      {
        texto: 'A média do desgaste em todo o treino',
        explicacao: 'A média é só o ponto de partida, F₀. As árvores continuam somando as suas correções.',
      },
      {
        texto: 'Mais ou menos o mesmo que prevê para 80 °C',
        explicacao: `Correta. Acima do último corte, tudo cai nas mesmas folhas. No artigo, o boosting respondeu ${formatar(extrapolacao.depoisDoFim, 1)} para x = 12, 15 e 20.`,
      },
      {
        texto: 'Nada: ele dá erro, porque o valor está fora da faixa',
        explicacao: 'Ele responde sem aviso algum. Por isso é preciso monitorar a faixa das entradas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ens-q15',
    enunciado: html`
      <p>
        No XGBoost, uma folha tem uma peça só, com G = −0,95 e H = 0,0475. O que λ = 1 faz com o valor dela, w = −G/(H +
        λ)?
      </p>
    `,
    alternativas: [
      {
        texto: 'Corta pela metade, de 20 para 10',
        explicacao: 'O valor só cai à metade quando λ é igual a H. Aqui, λ é 21 vezes H.',
      },
      {
        texto: 'Tira uma unidade, de 20 para 19',
        explicacao: 'O λ entra no denominador. Ele não é subtraído do resultado.',
      },
      {
        texto: 'Zera o valor e elimina a folha',
        explicacao: 'O λ encolhe, mas não zera. Quem cobra por folha, e pode vetar o corte, é o γ.',
      },
      {
        texto: 'Encolhe de 20 para cerca de 0,91',
        explicacao:
          'Correta. 0,95/1,0475 ≈ 0,91. Numa folha com muitas peças, H é grande, e o mesmo λ quase não faz diferença.',
      },
    ],
    correta: 3,
  },
];
