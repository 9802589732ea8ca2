/*
 * Holds the multiple-choice questions on forecasting and validation over time as plain data, with
 * no logic of its own. Each question carries its statement, its alternatives with an explanation
 * for each one, and the position of the right answer. The explanations of the wrong choices name
 * the mistake behind them, so they depend on the exact wording and numbers of the alternative they
 * belong to. Some also quote results from the project, and those are typed in as text instead of
 * being read from its measurements.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` counts from 0 and points into `alternativas`, so reordering the choices means changing
 * it too. In `ser-q4` it is 3, the fourth choice, and that is the one whose explanation starts
 * with "Correta."; the two marks must agree. Numeric questions need the same care: in `ser-q9`,
 * 0.5 × 15 + 0.5 × 11 = 13, and the wrong choices 15, 7,5 and 17 come from specific slips with
 * those inputs, so changing α or a value means redoing all four. The ids are distinct and should
 * stay that way.
 */
export const questoes: Questao[] = [
  {
    id: 'ser-q1',
    enunciado: html`
      <p>
        Você tem três anos de vendas diárias e quer prever os próximos meses. Por que não separar treino e teste por
        sorteio, com <code>train_test_split</code>?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo treinaria com dias posteriores aos do teste, e o erro sairia otimista',
        explicacao:
          'Correta. Ele só taparia buracos entre vizinhos conhecidos. No uso real, não há dias futuros no treino, e o teste tem de imitar isso: é o fim da série.',
      },
      {
        texto: 'O sorteio deixaria os dias da semana em proporções muito diferentes nas duas partes',
        explicacao:
          'Em mais de mil dias, as proporções ficam parecidas. E estratificar não tiraria o futuro do treino.',
      },
      {
        texto: 'Os modelos do scikit-learn exigem as linhas de treino em ordem de data',
        explicacao:
          'Uma regressão linear dá os mesmos pesos em qualquer ordem. O que importa é quais dias ficam de cada lado.',
      },
      {
        texto: 'Sem os dias sorteados para o teste, o modelo aprenderia menos, e o erro sairia pessimista',
        explicacao:
          'Qualquer separação tira linhas do treino. O efeito próprio do sorteio é o contrário: a tarefa fica fácil demais.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ser-q2',
    enunciado: html`
      <p>
        As vendas diárias de uma loja têm um pico forte todo sábado. Qual é o baseline mais justo para avaliar um
        modelo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Repetir o valor do dia anterior',
        explicacao:
          'Ele erra feio na entrada e na saída de cada sábado. Qualquer modelo que conheça o dia da semana o vence, e isso prova pouco.',
      },
      {
        texto: 'Repetir o mesmo dia da semana passada',
        explicacao:
          'Correta. A previsão sazonal já traz o pico de graça. Vencê-la mostra que o modelo sabe algo além do óbvio.',
      },
      {
        texto: 'Prever sempre a média de todo o histórico',
        explicacao: 'Ela ignora o pico e a tendência. É fácil demais de vencer.',
      },
      {
        texto: 'Prever a média dos últimos sete dias',
        explicacao:
          'Ela acompanha o nível, mas achata a semana: fica baixa em todo sábado e alta nos outros dias.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ser-q3',
    enunciado: html`
      <p>
        Toda noite, com o caixa fechado, um modelo prevê as vendas do dia seguinte. Qual destas features vaza o futuro?
      </p>
    `,
    alternativas: [
      {
        texto: 'A média das vendas dos 7 dias que terminam na véspera do dia previsto',
        explicacao:
          'Todos esses dias já aconteceram na hora da previsão. É o <code>shift(1)</code> seguido de <code>rolling(7)</code>.',
      },
      {
        texto: 'Uma coluna que diz se o dia previsto é feriado',
        explicacao:
          'Ela fala do futuro, mas o calendário se conhece de antemão. Vazamento é usar o que ainda não se sabia.',
      },
      {
        texto: 'A média de 7 dias centrada no dia previsto',
        explicacao:
          'Correta. Ela inclui o próprio dia e os três seguintes. Na tabela histórica parece ótima, e na hora da previsão não existe.',
      },
      {
        texto: 'As vendas do mesmo dia da semana, no ano passado',
        explicacao: 'É o lag 364, conhecido há quase um ano.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ser-q4',
    enunciado: html`
      <p>
        No mesmo teste e no mesmo horizonte, o MAE de um modelo dividido pelo da previsão sazonal dá 1,3. O que isso
        quer dizer?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo é 30% melhor que a previsão sazonal',
        explicacao: 'A razão é de erros, e erro maior é pior. Um erro 30% menor daria 0,7.',
      },
      {
        texto: 'O modelo erra, em média, 1,3 unidade por dia',
        explicacao: 'Isso seria o próprio MAE. A razão não tem unidade: compara dois erros.',
      },
      {
        texto: 'As previsões ficam, em média, 30% acima dos valores reais',
        explicacao: 'O MAE não tem sinal. A razão não diz para que lado o modelo erra.',
      },
      {
        texto: 'O modelo erra 30% mais que repetir o último ciclo',
        explicacao:
          'Correta. Acima de 1, o baseline ganha. Do jeito que está, o modelo dá trabalho e piora a previsão.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ser-q5',
    enunciado: html`
      <p>
        O que o <code>TimeSeriesSplit</code> faz de diferente do <code>KFold</code>?
      </p>
    `,
    alternativas: [
      {
        texto: 'Em cada fold, treina só com as linhas que vêm antes das do teste',
        explicacao:
          'Correta. O treino cresce de um fold para o outro, e o teste vem logo depois dele. No K-Fold, mesmo sem embaralhar, o treino inclui blocos posteriores ao teste.',
      },
      {
        texto: 'Ordena as linhas pela coluna de data antes de repartir',
        explicacao: 'Ele nem olha as datas: confia na ordem das linhas. Ordenar é tarefa sua.',
      },
      {
        texto: 'Testa em blocos seguidos e treina com todos os outros blocos',
        explicacao: 'Isso é o K-Fold sem embaralhar. Ao testar o primeiro bloco, ele treina só com o futuro.',
      },
      {
        texto: 'Retira as features que usam valores do futuro',
        explicacao: 'Ele só reparte linhas. Uma média centrada continua vazando, com qualquer divisor.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ser-q6',
    enunciado: html`
      <p>
        Uma padaria decide na noite de segunda quanto produzir na quarta. O modelo usa <code>lag_1</code> e foi muito
        bem no teste. Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nenhum, desde que o teste tenha sido o fim da série, sem embaralhar',
        explicacao:
          'Separar no tempo não basta. Cada linha do teste recebeu as vendas reais da véspera, que a padaria não terá.',
      },
      {
        texto: 'As vendas de terça ainda não existem na hora da decisão',
        explicacao:
          'Correta. O horizonte é de 2 dias, e o teste mediu o de 1. Refaça o modelo com lags de 2 em diante, ou preveja a terça primeiro, e meça de novo.',
      },
      {
        texto: 'O <code>lag_1</code> é tão correlacionado com o alvo que causa overfitting',
        explicacao:
          'Ter correlação com o alvo é o que se espera de uma feature. O defeito é ela não estar disponível.',
      },
      {
        texto: 'Falta padronizar o <code>lag_1</code>, que está na escala das vendas',
        explicacao: 'Mudar a escala não faz aparecer um valor que ainda não aconteceu.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ser-q7',
    enunciado: html`
      <p>
        O consumo diário de uma fábrica tem autocorrelação de 0,35 no lag 1 e de 0,86 no lag 7. Qual é a melhor leitura?
      </p>
    `,
    alternativas: [
      {
        texto: 'O consumo cresce 86% de uma semana para a outra',
        explicacao: 'A autocorrelação mede o quanto dois valores andam juntos, não quanto a série cresce.',
      },
      {
        texto: 'Há um erro na conta: a autocorrelação sempre cai quando o lag aumenta',
        explicacao: 'Com sazonalidade, ela volta a subir a cada ciclo completo: em 7, 14, 21.',
      },
      {
        texto: 'Há um padrão semanal forte',
        explicacao:
          'Correta. O mesmo dia da semana passada diz mais que ontem, porque o consumo cai no fim de semana. O baseline a vencer é o sazonal.',
      },
      {
        texto: 'A previsão sazonal vai acertar 86% dos dias',
        explicacao: 'Correlação não é taxa de acerto. O erro da previsão sazonal se mede à parte, pelo MAE.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ser-q8',
    enunciado: html`
      <p>
        O número de assinantes de um serviço de filmes e o preço do café subiram por 5 anos, e a correlação entre as
        duas séries é 0,8. O que fazer com isso?
      </p>
    `,
    alternativas: [
      {
        texto: 'Confiar na relação, desde que o p-valor seja menor que 0,05',
        explicacao:
          'O teste usual supõe observações independentes. Com séries que vagueiam ou crescem, ele acusa relação quase sempre.',
      },
      {
        texto: 'Usar uma como feature da outra, pois 0,8 é alto demais para ser acaso',
        explicacao:
          'Entre séries que crescem, 0,8 é comum. Quando uma das tendências mudar, a previsão desaba.',
      },
      {
        texto: 'Padronizar as duas e calcular de novo',
        explicacao: 'Padronizar não muda a correlação nem tira a tendência: vai dar 0,8 outra vez.',
      },
      {
        texto: 'Desconfiar e correlacionar as variações de um mês para o outro',
        explicacao:
          'Correta. A correlação pode ser espúria. No projeto, 90,5% dos pares de passeios independentes pareceram correlacionados; nas diferenças, só 4,2%.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ser-q9',
    enunciado: html`
      <p>
        Numa suavização exponencial simples com α = 0,5, a previsão para hoje era 11, e o valor real foi 15. Qual é a
        previsão para amanhã?
      </p>
    `,
    alternativas: [
      {
        texto: '13',
        explicacao: 'Correta. 0,5 × 15 + 0,5 × 11 = 13. A previsão anda metade do caminho até o valor real.',
      },
      {
        texto: '15',
        explicacao: 'Essa é a previsão ingênua, que equivale a α = 1.',
      },
      {
        texto: '7,5',
        explicacao: 'É só a parcela 0,5 × 15. Falta somar 0,5 × 11, a da previsão anterior.',
      },
      {
        texto: '17',
        explicacao: 'Isso soma metade do erro ao valor real. A correção se soma à previsão: 11 + 0,5 × 4.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ser-q10',
    enunciado: html`
      <p>
        No domingo à noite, um único modelo prevê de uma vez os 7 dias seguintes, sem usar as próprias previsões. Qual
        feature não pode entrar?
      </p>
    `,
    alternativas: [
      {
        texto: 'O consumo de 7 dias antes do dia previsto',
        explicacao: 'No pior caso, o do próximo domingo, é o consumo de hoje, que já se conhece.',
      },
      {
        texto: 'O consumo da véspera do dia previsto',
        explicacao:
          'Correta. Ele só existe para a segunda-feira. De terça em diante, a véspera ainda não aconteceu.',
      },
      {
        texto: 'A previsão do tempo para o dia previsto',
        explicacao: 'Ela já foi publicada no domingo. O que não se teria é a temperatura medida.',
      },
      {
        texto: 'A média dos 28 dias que terminam no lag 7',
        explicacao: 'Todos esses dias são de hoje para trás, qualquer que seja o dia previsto.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ser-q11',
    enunciado: html`
      <p>
        Numa fábrica que cresce ano a ano, o K-Fold embaralhado estimou um MAE de 19 para um boosting. Nos dois meses
        seguintes, o erro foi de 34. Qual é a explicação mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'Foram poucos folds; com 10 ou 20, a estimativa chegaria perto dos 34',
        explicacao:
          'Com mais folds embaralhados, cada dia testado tem ainda mais vizinhos no treino. O otimismo continua.',
      },
      {
        texto: 'O boosting teve underfitting e precisava de mais árvores',
        explicacao:
          'Mais árvores levam a previsão até perto do recorde do treino, e não além dele. O erro no futuro quase não muda.',
      },
      {
        texto: 'Os folds tinham o futuro no treino, e árvores não extrapolam para um nível novo',
        explicacao:
          'Correta. Embaralhado, todo dia testado tem um nível que o modelo já viu. No futuro de verdade, o consumo sobe e a previsão bate no teto. A validação no tempo mostra isso.',
      },
      {
        texto: 'Faltou padronizar as features antes de treinar o boosting',
        explicacao: 'Árvores só comparam valores com limiares. A escala não muda as previsões.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ser-q12',
    enunciado: html`
      <p>
        O nível de uma série vem subindo, e os erros crescem junto com ele. Qual intervalo de 80% tem mais chance de
        cobrir o que promete?
      </p>
    `,
    alternativas: [
      {
        texto: 'O dos quantis dos resíduos do próprio treino, que são muito mais numerosos',
        explicacao:
          'O modelo foi ajustado a esses dias, e o nível deles era mais baixo. A faixa sai estreita.',
      },
      {
        texto: 'O dos quantis de real − previsto, numa calibração fora da amostra',
        explicacao:
          'A calibração está certa, mas a largura fica fixa. Quanto mais o nível sobe, menos ela cobre.',
      },
      {
        texto: 'O que vai de 80% a 120% da previsão',
        explicacao:
          'Os 80% de um intervalo são a fração dos dias cobertos, e não a largura dele. A largura tem de sair dos erros.',
      },
      {
        texto: 'O dos quantis de real ÷ previsto, numa calibração fora da amostra',
        explicacao:
          'Correta. A faixa se alarga com o nível. No projeto, cobriu 79% dos dias, contra 72% da faixa em MWh. Em 200 fábricas, a vantagem só se firma quando o nível sobe bastante depois da calibração.',
      },
    ],
    correta: 3,
  },
];
