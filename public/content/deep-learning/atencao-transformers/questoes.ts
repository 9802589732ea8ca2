/*
 * Holds the multiple-choice quiz of the lesson as static data, running from the mechanics of
 * attention to its cost, the model families and two results of the guided project. Each question
 * pairs a statement in HTML with four plain-text alternatives, and each alternative carries its
 * own explanation, so a wrong choice can be answered with the reason it is wrong. The right one is
 * marked by position, in correta, and not by a flag on the alternative. Figures quoted from the
 * project are typed into the strings, so they do not follow the measurements that teoria.ts reads.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The value of correta is a zero-based index: in dl8-q3 it is 3, the fourth alternative, where 0.5
 * × 10 + 0.3 × 0 + 0.2 × 20 = 9. Reordering alternatives therefore requires changing the index,
 * and the explanation that opens with "Correta." must stay on the alternative it points to. Wrong
 * options come from specific slips, as in dl8-q5, where 65,536 = 256² counts one projection
 * instead of four, so an edited number needs its explanation redone. If the project is measured
 * again, check 93% and 32% in dl8-q9 and 52.5% and 89% in dl8-q10 by hand.
 */
export const questoes: Questao[] = [
  {
    id: 'dl8-q1',
    enunciado: html`
      <p>Na atenção, o que a matriz Q × Kᵀ contém, antes da softmax?</p>
    `,
    alternativas: [
      {
        texto: 'O escore de semelhança de cada consulta com cada chave',
        explicacao:
          'Correta. Na linha i, coluna j, está o produto escalar da consulta i com a chave j. A softmax transforma cada linha em pesos.',
      },
      {
        texto: 'A média ponderada dos valores, que é a saída de cada token',
        explicacao:
          'Essa média é o último passo: os pesos vezes V. Em Q × Kᵀ, os valores ainda nem entraram.',
      },
      {
        texto: 'A distância de cada token até o começo da sequência',
        explicacao:
          'A conta compara vetores, não lugares. A posição só entra se for posta neles, pela codificação posicional.',
      },
      {
        texto: 'Os pesos que a camada aprendeu durante o treino',
        explicacao:
          'Os parâmetros aprendidos são Wq, Wk e Wv. A matriz Q × Kᵀ é calculada de novo para cada sequência.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl8-q2',
    enunciado: html`
      <p>Por que os escores são divididos por √d antes da softmax?</p>
    `,
    alternativas: [
      {
        texto: 'Para que os pesos de cada linha da matriz somem exatamente 1',
        explicacao: 'Quem garante a soma 1 é a softmax, com ou sem a divisão.',
      },
      {
        texto: 'Para que a multiplicação das matrizes fique mais rápida na GPU',
        explicacao: 'Dividir é uma conta a mais, e as matrizes continuam do mesmo tamanho.',
      },
      {
        texto: 'Porque escores grandes saturam a softmax, e o gradiente some',
        explicacao:
          'Correta. O desvio padrão de q·k cresce como √d. A divisão o traz de volta a 1, e a softmax continua sensível aos escores.',
      },
      {
        texto: 'Para que nenhum token consiga olhar os tokens que vêm depois dele',
        explicacao:
          'Isso é trabalho da máscara causal. A divisão trata todos os escores do mesmo jeito e não zera nenhum peso.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl8-q3',
    enunciado: html`
      <p>Um token dá os pesos de atenção (0,5; 0,3; 0,2) a três tokens, cujos valores, de uma dimensão só, são 10, 0 e 20. Qual é a saída dele?</p>
    `,
    alternativas: [
      {
        texto: '30',
        explicacao:
          'Essa é a soma dos valores, sem os pesos. Uma média ponderada nunca passa do maior valor, que é 20.',
      },
      {
        texto: '10',
        explicacao:
          'Esse é o valor do token de maior peso. A atenção não escolhe um vencedor: mistura todos.',
      },
      {
        texto: '4',
        explicacao: 'Essa é só a terceira parcela, 0,2 × 20. Falta somar as outras duas.',
      },
      {
        texto: '9',
        explicacao: 'Correta. 0,5 × 10 + 0,3 × 0 + 0,2 × 20 = 5 + 0 + 4 = 9.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl8-q4',
    enunciado: html`
      <p>Para que serve a máscara causal num modelo que gera texto?</p>
    `,
    alternativas: [
      {
        texto: 'Para impedir que cada token veja as posições seguintes',
        explicacao:
          'Correta. No treino, a frase entra inteira. Sem a máscara, o modelo copiaria o próximo token em vez de aprender a prevê-lo.',
      },
      {
        texto: 'Para esconder tokens ao acaso e, assim, reduzir o overfitting',
        explicacao:
          'Esconder ao acaso lembra o dropout. A máscara causal não sorteia nada: esconde sempre o que está acima da diagonal.',
      },
      {
        texto: 'Para ignorar o preenchimento que iguala o tamanho das frases',
        explicacao:
          'Essa é outra máscara, a de preenchimento (padding). A causal é necessária mesmo que todas as frases tenham o mesmo tamanho.',
      },
      {
        texto: 'Para baixar o custo da atenção de O(n²) para O(n)',
        explicacao: 'Sobram n × (n + 1) ÷ 2 escores, cerca de metade. O custo continua crescendo com n².',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl8-q5',
    enunciado: html`
      <p>Uma camada de atenção tem d = 256 e 4 cabeças. Qual é a dimensão de cada cabeça, d_k, e quantos parâmetros têm as quatro projeções juntas, sem os vieses?</p>
    `,
    alternativas: [
      {
        texto: 'd_k = 64 e 65.536 parâmetros',
        explicacao:
          'A dimensão está certa, mas 65.536 = 256² é uma matriz só. São quatro: Wq, Wk, Wv e a de saída.',
      },
      {
        texto: 'd_k = 64 e 262.144 parâmetros',
        explicacao:
          'Correta. d_k = 256 ÷ 4 = 64, e as quatro matrizes somam 4 × 256² = 262.144, com qualquer número de cabeças.',
      },
      {
        texto: 'd_k = 256 e 262.144 parâmetros',
        explicacao: 'O total está certo, mas as cabeças repartem as 256 dimensões: cada uma fica com 64.',
      },
      {
        texto: 'd_k = 64 e 786.432 parâmetros',
        explicacao:
          'Essa conta dá a cada uma das 4 cabeças três matrizes de 256 × 256. As de cada cabeça são de 256 × 64, e ainda há a de saída.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl8-q6',
    enunciado: html`
      <p>Uma rede recorrente dispensa a codificação posicional. Por que um Transformer precisa dela?</p>
    `,
    alternativas: [
      {
        texto: 'Porque a atenção trata os tokens como um conjunto e, sozinha, não vê a ordem',
        explicacao:
          'Correta. A rede recorrente lê um token depois do outro. Na atenção sem máscara, embaralhar os tokens só embaralha as saídas.',
      },
      {
        texto: 'Porque a atenção só alcança os vizinhos mais próximos de cada token',
        explicacao:
          'A atenção alcança qualquer token num passo só. O que lhe falta é saber quem está perto e quem está longe.',
      },
      {
        texto: 'Porque é ela que impede cada token de olhar para o futuro',
        explicacao:
          'Quem esconde o futuro é a máscara causal. Um encoder vê o texto inteiro e também precisa das posições.',
      },
      {
        texto: 'Porque ela deixa todas as frases com o mesmo comprimento',
        explicacao:
          'Ela soma um vetor a cada token, sem criar nem tirar nenhum. Igualar comprimentos é o papel do preenchimento.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl8-q7',
    enunciado: html`
      <p>A sequência passa de 1.000 para 4.000 tokens. O que acontece com o número de escores de cada cabeça, em cada camada?</p>
    `,
    alternativas: [
      {
        texto: 'Fica 4 vezes maior',
        explicacao:
          'Seria assim com um custo linear. Aqui há 4 vezes mais consultas, e cada uma olha 4 vezes mais chaves.',
      },
      {
        texto: 'Fica 16 vezes maior',
        explicacao: 'Correta. A matriz tem n × n escores: passa de 1.000.000 para 16.000.000.',
      },
      {
        texto: 'Fica 64 vezes maior',
        explicacao: 'Isso seria n³. Há um escore para cada par de tokens, e os pares crescem com n².',
      },
      {
        texto: 'Continua o mesmo',
        explicacao:
          'O que não muda é o número de parâmetros da camada. Os escores são calculados para cada par de tokens.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl8-q8',
    enunciado: html`
      <p>Qual alternativa liga cada modelo à arquitetura certa?</p>
    `,
    alternativas: [
      {
        texto: 'BERT: só decoder; GPT: só encoder; T5: encoder-decoder',
        explicacao: 'Os dois primeiros estão trocados. Quem gera texto, com máscara causal, é o GPT.',
      },
      {
        texto: 'BERT: encoder-decoder; GPT: só decoder; T5: só encoder',
        explicacao:
          'O BERT não tem decoder. O T5 lê um texto e escreve outro, e para isso usa as duas metades.',
      },
      {
        texto: 'BERT: só encoder; GPT: encoder-decoder; T5: só decoder',
        explicacao:
          'O GPT não tem um encoder para a pergunta: ela e a resposta formam uma sequência só. Quem tem as duas metades é o T5.',
      },
      {
        texto: 'BERT: só encoder; GPT: só decoder; T5: encoder-decoder',
        explicacao:
          'Correta. O BERT vê o texto inteiro, o GPT escreve com máscara causal, e o T5 liga as duas metades por atenção cruzada.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl8-q9',
    enunciado: html`
      <p>No projeto, com d = 256 e vetores sorteados, a mais olhada de 10 chaves levou em média 93% do peso sem a divisão por √d, e 32% com ela. Por que isso importa?</p>
    `,
    alternativas: [
      {
        texto: 'Os 93% são melhores: mostram que a atenção achou a chave relevante',
        explicacao:
          'Os vetores eram sorteados, e não havia chave relevante. A certeza veio só do tamanho dos escores.',
      },
      {
        texto: 'Sem a divisão, os pesos passam de 1 na soma, e a saída explode',
        explicacao:
          'A softmax sempre soma 1. Os outros 7% ficaram repartidos entre as nove chaves restantes.',
      },
      {
        texto: 'Saturada, a softmax põe o peso num token só, e o gradiente dos outros quase some',
        explicacao:
          'Correta. Com pesos perto de 0 e de 1, mexer nos escores quase não muda a saída. A rede custa a corrigir uma preferência que nasceu do acaso.',
      },
      {
        texto: 'A divisão troca a chave vencedora por outra, mais parecida com a consulta',
        explicacao:
          'Dividir todos os escores pelo mesmo número positivo mantém a ordem. A vencedora é a mesma, com menos vantagem.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl8-q10',
    enunciado: html`
      <p>No projeto, a atenção sem codificação posicional, seguida da média dos tokens, deu o mesmo vetor para uma sequência e para o reverso dela. O que explica isso?</p>
    `,
    alternativas: [
      {
        texto: 'A atenção trata a sequência como um conjunto, sem ordem',
        explicacao:
          'Correta. Inverter os tokens só inverte as linhas da saída, e a média delas é a mesma. Com a codificação posicional, a acurácia foi de 52,5% para 89%.',
      },
      {
        texto: 'Os pesos eram sorteados; treinados, eles separariam as duas',
        explicacao:
          'Os pesos eram mesmo sorteados, mas a igualdade vale para quaisquer Wq, Wk e Wv. Com os mesmos pesos, somar a posição já separou as duas.',
      },
      {
        texto: 'A softmax saturou e pôs todo o peso num único token',
        explicacao:
          'A igualdade aparece com pesos concentrados ou espalhados. Cada par de tokens tem o mesmo escore nas duas ordens.',
      },
      {
        texto: 'A sequência era curta demais para a ordem fazer diferença',
        explicacao: 'Com 8 tokens ou com 8.000, o resultado é o mesmo: nenhuma parte da conta usa a posição.',
      },
    ],
    correta: 0,
  },
];
