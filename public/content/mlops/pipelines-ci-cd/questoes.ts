/*
 * Holds the multiple-choice quiz for the topic as plain data: each question pairs an HTML
 * statement with four alternatives, and each alternative carries its own explanation, wrong ones
 * included. The wrong answers are built from specific misreadings, such as forgetting to divide a
 * cycle cost by its length, and the explanation names that slip. Several explanations quote
 * results of the guided project as typed text, while the theory page interpolates many of its
 * figures from the measurements. A change in the simulation therefore does not reach the numbers
 * here, and they must be updated by hand.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * In each question correta is the zero-based position of the right alternative, and the
 * explanation at that position starts with "Correta." Reordering alternatives means changing the
 * index too: in pip-q4 the value 3 selects the fourth option. Figures in a question depend on each
 * other. In pip-q7 the losses 0, 1 and 2 average 1 point, or 1,000, and 3,000 ÷ 3 adds 1,000,
 * giving 2,000; the distractors 4,000 and 6,000 come from charging the whole retraining monthly
 * and from not dividing the cycle. In pip-q9, (50 + 80) ÷ 2 = 65 and (90 + 60) ÷ 2 = 75.
 */
export const questoes: Questao[] = [
  {
    id: 'pip-q1',
    enunciado: html`
      <p>
        Uma equipe já tem CI e CD, como em qualquer software. O que o treino contínuo (CT) acrescenta?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os testes de unidade, que passam a rodar a cada mudança no código do treino',
        explicacao: 'Isso já é o CI. O gatilho dele é uma mudança no código.',
      },
      {
        texto: 'O retreino automático quando os dados mudam, mesmo com o código igual',
        explicacao:
          'Correta. Um modelo piora sem que ninguém toque no código, porque o mundo muda. O CT responde a esse terceiro gatilho.',
      },
      {
        texto: 'O deploy gradual da versão aprovada, com rollback se algo der errado',
        explicacao: 'Isso já é o CD. Ele publica um artefato pronto, e não produz um modelo novo.',
      },
      {
        texto: 'A atualização dos pesos a cada requisição que o serviço recebe',
        explicacao:
          'Isso é aprendizado online. No CT, o pipeline roda de tempos em tempos e produz uma versão nova, que passa pelos portões.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pip-q2',
    enunciado: html`
      <p>
        Uma empresa está no nível 1 de maturidade em MLOps. O que já é automático nela?
      </p>
    `,
    alternativas: [
      {
        texto: 'Só o serviço de previsões; o modelo é treinado à mão e entregue à engenharia',
        explicacao: 'Esse é o nível 0, em que o que se entrega é um modelo, e não um pipeline.',
      },
      {
        texto: 'O teste e a publicação de cada mudança no código do próprio pipeline',
        explicacao:
          'Isso só chega no nível 2. No 1, uma versão nova do pipeline ainda é testada e publicada à mão.',
      },
      {
        texto: 'O pipeline de treino, com os seus portões, e o retreino',
        explicacao:
          'Correta. O pipeline valida os dados, retreina e valida o modelo sozinho. O que continua manual é mudar o pipeline.',
      },
      {
        texto: 'A criação de features e a escolha do algoritmo, sem cientista de dados',
        explicacao:
          'Nenhum nível automatiza a pesquisa. Os níveis tratam de como o resultado dela chega à produção.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pip-q3',
    enunciado: html`
      <p>
        Um pipeline tem os passos extrair, validar, features, dividir, treinar, avaliar e registrar, com cache por hash.
        Você muda só o parâmetro C do modelo. O que é refeito?
      </p>
    `,
    alternativas: [
      {
        texto: 'Treinar, avaliar e registrar',
        explicacao:
          'Correta. A chave de treinar muda. Como ela entra nas chaves de quem depende dele, avaliar e registrar também são refeitos.',
      },
      {
        texto: 'Só treinar, o único passo que usa o C',
        explicacao:
          'O modelo novo ficaria com a avaliação do antigo. A chave de um passo inclui as das entradas justamente para evitar isso.',
      },
      {
        texto: 'Os sete passos, a partir da extração',
        explicacao:
          'Nada do que entra nos quatro primeiros mudou. As chaves deles são as mesmas, e as saídas vêm do cache.',
      },
      {
        texto: 'Nada, porque o código e os dados são os mesmos',
        explicacao:
          'Os parâmetros também entram na chave. Sem eles, o cache devolveria o modelo do C antigo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pip-q4',
    enunciado: html`
      <p>
        O campeão tem AUC 0,862. No CI, a AUC varia com a semente, com desvio padrão de 0,004. O portão treina uma vez e
        exige AUC ≥ 0,860. O que acontece com um modelo idêntico ao campeão?
      </p>
    `,
    alternativas: [
      {
        texto: 'Passa sempre, porque 0,862 é maior que 0,860',
        explicacao: 'O portão não vê a AUC real. Vê uma medição, que cai muitas vezes abaixo de 0,860.',
      },
      {
        texto: 'É reprovado em cerca de 2,5% das execuções',
        explicacao:
          'Seria assim com o limiar a dois desvios padrão do campeão, em 0,854. Ele está a meio desvio.',
      },
      {
        texto: 'É reprovado em cerca de metade das execuções',
        explicacao: 'Seria metade com o limiar em 0,862, bem no centro das medições.',
      },
      {
        texto: 'É reprovado em cerca de 30% das execuções',
        explicacao:
          'Correta. z = (0,860 − 0,862) ÷ 0,004 = −0,5. No projeto, deu 30,2%; com a média de 3 sementes e tolerância de 0,005, 1,4%.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pip-q5',
    enunciado: html`
      <p>
        A relação entre as features e o rótulo muda um pouco todo mês, sempre na mesma direção. Há dois anos de dados,
        com muitos exemplos por mês. Com quais retreinar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com o histórico inteiro, porque mais exemplos sempre dão um modelo melhor',
        explicacao:
          'Só se vierem todos do mesmo mundo. No projeto, o histórico inteiro ficou 7 pontos atrás das janelas recentes.',
      },
      {
        texto: 'Com uma janela recente, de tamanho escolhido pelo acerto no mês seguinte',
        explicacao:
          'Correta. O dado antigo ensina um padrão que já passou, e uma janela curta demais fica à mercê de um mês ruim. O tamanho se decide medindo.',
      },
      {
        texto: 'Com um sorteio de linhas dos dois anos, para todos os meses pesarem igual',
        explicacao:
          'É o histórico inteiro com menos exemplos: os meses antigos continuam mandando no modelo.',
      },
      {
        texto: 'Com os primeiros meses, que são anteriores ao drift e por isso mais limpos',
        explicacao:
          'O drift não é sujeira. Os meses recentes é que se parecem com o que o modelo vai encontrar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pip-q6',
    enunciado: html`
      <p>
        Num mês, a extração perdeu 80% dos rótulos positivos. O pipeline retreinou sem nenhuma mensagem de erro, e o
        modelo piorou. O que faltou?
      </p>
    `,
    alternativas: [
      {
        texto: 'Validar os dados antes do treino',
        explicacao:
          'Correta. A fração de positivos caiu de cerca de 50% para 10%. Compará-la com uma referência barraria o mês antes de qualquer treino.',
      },
      {
        texto: 'Mais testes de unidade no código do treino',
        explicacao:
          'O código fez o que devia. O defeito estava nos dados daquele mês, que os testes de unidade não veem.',
      },
      {
        texto: 'Uma janela de treino mais curta',
        explicacao: 'O mês ruim pesaria ainda mais. No projeto, o modelo que só viu esse mês acertou 51%.',
      },
      {
        texto: 'Fixar a semente do treino',
        explicacao: 'Com a semente fixa, sairia o mesmo modelo ruim toda vez.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pip-q7',
    enunciado: html`
      <p>
        Sem retreino, um modelo perde 1 ponto de acurácia por mês, e cada ponto vale R$ 1.000 por mês. Um retreino custa
        R$ 3.000, e no mês de estreia o modelo ainda não perdeu nada. Retreinando a cada 3 meses, qual é o custo médio
        por mês, somando a perda e o retreino?
      </p>
    `,
    alternativas: [
      {
        texto: 'R$ 1.000',
        explicacao: 'É só uma das parcelas. A perda média e o retreino dividido por 3 dão R$ 1.000 cada um.',
      },
      {
        texto: 'R$ 4.000',
        explicacao: 'Essa conta cobra o retreino inteiro todo mês. Os R$ 3.000 se dividem por 3 meses.',
      },
      {
        texto: 'R$ 2.000',
        explicacao:
          'Correta. O modelo perde 0, 1 e 2 pontos, em média 1, ou R$ 1.000. O retreino custa 3.000 ÷ 3 = R$ 1.000 por mês.',
      },
      {
        texto: 'R$ 6.000',
        explicacao: 'Esse é o custo do ciclo inteiro, de 3 meses. Falta dividir por 3.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pip-q8',
    enunciado: html`
      <p>
        O pipeline só publica um modelo que vença o campeão por 0,5 ponto. Os dados passaram na validação, e o modelo
        retreinado ficou 0,3 ponto acima. O que o pipeline deve fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Publicar, porque qualquer ganho sobre o campeão compensa a troca',
        explicacao:
          'Um ganho tão pequeno pode ser sorte da amostra, e toda troca tem custo e risco. A margem existe para esse caso.',
      },
      {
        texto: 'Retreinar com outras sementes até uma passar de 0,5',
        explicacao:
          'Isso escolhe a semente que deu sorte naqueles dados de avaliação. O ganho medido deixa de valer para a produção.',
      },
      {
        texto: 'Descartar os dados do mês, que devem estar quebrados',
        explicacao: 'Os dados passaram na validação. Um ganho pequeno é o normal quando o mundo mudou pouco.',
      },
      {
        texto: 'Manter o campeão e registrar o motivo',
        explicacao:
          'Correta. O ganho não chegou à margem combinada. Não publicar é um resultado normal, e o registro mostra que o pipeline rodou.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pip-q9',
    enunciado: html`
      <p>
        O desafiante acerta 75% no total, e o campeão, 65%. Por que ainda comparar os dois em cada segmento de clientes?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque cada segmento mede o acerto com menos ruído',
        explicacao: 'É o contrário: com menos exemplos, a medida de um segmento varia mais que a do total.',
      },
      {
        texto: 'Porque o ganho no total pode esconder a piora de um grupo',
        explicacao:
          'Correta. Com dois grupos do mesmo tamanho, ir de 50% a 90% num e de 80% a 60% no outro dá esses mesmos totais.',
      },
      {
        texto: 'Porque basta ele vencer em um segmento para ser publicado',
        explicacao:
          'Procurando em muitos segmentos, quase todo modelo vence em algum. Os segmentos servem para barrar, e não para aprovar.',
      },
      {
        texto: 'Porque assim se descobre se houve vazamento no treino',
        explicacao:
          'Um vazamento pode inflar todos os segmentos por igual. A comparação procura quem sai perdendo com a troca.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pip-q10',
    enunciado: html`
      <p>
        Onde ficam os portões de um pipeline de treino contínuo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um antes do treino, para os dados, e um depois, para o modelo',
        explicacao:
          'Correta. Dado ruim não entra, e modelo pior não sai. Cada um pega defeitos que o outro deixa passar.',
      },
      {
        texto: 'Só depois do treino: um dado ruim sempre aparece na métrica',
        explicacao:
          'Nem sempre. No projeto, o modelo treinado com o mês quebrado tinha AUC maior que a do campeão, e acertava bem menos.',
      },
      {
        texto: 'Só antes do treino: com dados válidos, o modelo novo é melhor',
        explicacao:
          'Dados válidos também podem dar um modelo igual ou pior. Só a comparação com o campeão mostra.',
      },
      {
        texto: 'Só no CI, porque o código não muda entre um retreino e outro',
        explicacao: 'O código não muda, mas os dados mudam, e o CI nem roda quando eles chegam.',
      },
    ],
    correta: 0,
  },
];
