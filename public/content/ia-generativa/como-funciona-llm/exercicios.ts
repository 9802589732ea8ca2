/*
 * Builds an ordered list of six Python exercises about how language models work: sampling, context
 * budget, cost, loss and token merging. Each entry joins a statement, starter code, a hint, a
 * reference solution and the cases to run it on. Entries in stdin mode get their data as input
 * text, while those in variaveis mode get it from Python setup code that defines the names the
 * solution reads. Example objects and input-reading snippets are declared first and then reused
 * inside the entries, so one edit reaches several places. They must stay above the array, because
 * its template literals read them while the module loads.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The same object is printed in the statement of llm-01 and used as its first case, so the worked
 * example and the tested one can't drift apart. Expected text is tied to the solution's
 * four-decimal format and ends with a newline, as print leaves it. With T = 1, subtracting the
 * largest logit from 2, 1, 0 gives 0, -1, -2; the exponentials are 1, 0.3679 and 0.1353, their sum
 * is 1.5032, and dividing by it gives 0.6652, 0.2447 and 0.0900. If you change the input,
 * recompute all three lines.
 */
const tresLogits = { stdin: '2 1 0\n1\n', esperado: '0.6652\n0.2447\n0.0900\n' };
const conversaCurta = {
  stdin: '1000 200\nsistema 100\nusuario 300\nassistente 250\nusuario 200\nassistente 150\n',
  esperado: 'mantidas: 3 de 4\ntokens: 700\nlivre: 100\n',
};
/**
 * Four equal options make the three measures of llm-05 easy to check by hand. The loss is -ln 0.25
 * = 1.386 nats, dividing by ln 2 gives 2.000 bits, and exp of the loss returns 4.00, the number of
 * equally likely choices. The solution averages over the positions of one line, so each line is
 * scored separately. Its other case has a blank line, which must be skipped before the division by
 * len(probs), since an empty list would divide by zero. Probabilities must be above zero because
 * math.log(0) raises an error; a value of 1 is fine and adds no loss.
 */
const quatroOpcoes = {
  stdin: '0.25 0.25 0.25 0.25\n',
  esperado: 'perda 1.386 nats | 2.000 bits | perplexidade 4.00\n',
};
/**
 * Shows the tie rule of llm-06 at work. At the start, b-a and a-i both count 5 + 3 + 2 = 10, and
 * the tuple ('b', 'a') wins because it compares greater than ('a', 'i'). Next, ba-i has 10, and
 * then bai-x has 5 + 3 = 8, since baile has no x. That is why baile ends as bai|l|e|_ while the
 * other two words begin with baix. Changing the tie-break in the solution would change the very
 * first line of this expected text.
 */
const tresPalavras = {
  stdin: '3\nbaixo 5\nbaixa 3\nbaile 2\n',
  esperado: 'b + a -> ba (10)\nba + i -> bai (10)\nbai + x -> baix (8)\nbaix|o|_ baix|a|_ bai|l|e|_\n',
};

/**
 * Shared by the template and solution of llm-01, so both see the names logits and T. The order of
 * the two reads follows the input: logits first, temperature second. T may be 0, so the solution
 * tests it before dividing; for 3 3 1 it gives all the weight to the first 3, because index
 * returns the earliest match. Otherwise it subtracts the maximum first, which makes the largest
 * exponent 0. With 1000 999 990 and T = 0.7 the exponents are 0, about -1.43 and about -14.29,
 * whereas exp(1000 / 0.7) would overflow a float.
 */
const LER_LOGITS = py`
  logits = [float(v) for v in input().split()]
  T = float(input())
`;

/**
 * The first line is taken with input() before sys.stdin is iterated, so the loop sees only
 * messages. Token counts stay as text here, and the solution converts them. It also needs at least
 * one message, as the first is unpacked as sistema. For conversaCurta the budget is 1000 - 200 =
 * 800: starting at 100, adding 150, 200 and 250 reaches 700, and 300 more would exceed it, so
 * three of four stay and 100 is free. An exact fit is accepted. The system message is never
 * dropped, so 500 200-style small budgets can go negative: 500 - 100 - 450 = -50.
 */
const LER_MENSAGENS = py`
  import sys

  janela, reserva = map(int, input().split())
  linhas = [linha.split() for linha in sys.stdin if linha.strip()]
`;

/**
 * Each word becomes a tuple of letters plus the end mark, used as a dict key. It must be a tuple:
 * lists can't be keys, and fundir compares a two-item slice with a tuple pair. Insertion order
 * gives the output order, and a repeated word would overwrite the earlier count. Merging scans
 * left to right and jumps two places after a match, so aaa becomes aa|a|_, not overlapping pairs.
 * For ab with three merges, b + _ and then a + b_ leave one symbol, no pairs remain, and the loop
 * stops after two.
 */
const LER_PALAVRAS = py`
  import sys
  from collections import Counter

  n = int(input())
  palavras = {}
  for linha in sys.stdin:
      if linha.strip():
          palavra, vezes = linha.split()
          palavras[(*palavra, '_')] = int(vezes)
`;

/**
 * In llm-02 the candidate is added before the sum is tested, so the one that reaches p stays. The
 * slack matters in its last case: 0.7 + 0.1 + 0.1 falls just under 0.9 in floats, and without it d
 * would be kept too. In llm-04 the entry's setup defines _gerar, so it must run before the case
 * setups that call it. Rows are sorted because the second case is shuffled, and a turn joins
 * historico only after its input is counted. The two-turn window first changes the input at the
 * fourth turn.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'llm-01',
    titulo: 'Softmax com temperatura',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha traz os logits dos candidatos a próximo token, separados por espaço. A segunda traz a temperatura
        <code>T</code>. Imprima a probabilidade de cada candidato, na ordem da entrada, uma por linha, com 4 casas decimais.
      </p>
      <p>
        Divida os logits por <code>T</code> e aplique a softmax. Cuidado: eles podem chegar a 1.000, e e<sup>1000</sup> não
        cabe num <code>float</code>. Com <code>T</code> igual a 0, o maior logit (o primeiro, se houver empate) fica com
        <code>1.0000</code>, e os outros, com <code>0.0000</code>.
      </p>
      ${exemplo(tresLogits)}
    `,
    setup: '',
    casos: [tresLogits, { stdin: '2 1 0\n0.5\n' }, { stdin: '1000 999 990\n0.7\n' }, { stdin: '3 3 1\n0\n' }],
    tolerancia: null,
    template: py`
      ${LER_LOGITS}

      # Imprima a probabilidade de cada candidato
    `,
    dica: 'Trate T = 0 primeiro, com logits.index(max(logits)). Nos outros casos, subtraia o máximo antes da exponencial: as probabilidades não mudam.',
    solucao: py`
      import math

      ${LER_LOGITS}

      maior = max(logits)
      if T == 0:
          pesos = [0.0] * len(logits)
          pesos[logits.index(maior)] = 1.0
      else:
          pesos = [math.exp((z - maior) / T) for z in logits]
      for peso in pesos:
          print(f'{peso / sum(pesos):.4f}')
    `,
  },
  {
    id: 'llm-02',
    titulo: 'Quem sobra no top-p',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a lista <code>tokens</code>, a lista <code>probs</code>, com a probabilidade de cada um, e o número
        <code>p</code>. Ordene os candidatos do mais provável ao menos; no empate, vem antes o que está antes na lista. Vá
        somando as probabilidades e pare no primeiro que faz a soma chegar a <code>p</code>, com uma folga de
        <code>1e-12</code> para os erros de arredondamento. Esse também fica.
      </p>
      <p>
        Imprima, nessa ordem, cada token mantido e a sua probabilidade dividida pela soma das mantidas, com 4 casas decimais.
        Por último, <code>descartados: N</code>. No primeiro caso, sai:
      </p>
      ${codigo('azul 0.7308\nnublado 0.2692\ndescartados: 1')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          tokens = ['azul', 'nublado', 'limpo']
          probs = [0.665, 0.245, 0.090]
          p = 0.8
        `,
      },
      {
        setup: py`
          tokens = ['banco', 'rio', 'dinheiro', 'pássaros', 'cheio', 'de']
          probs = [0.05, 0.30, 0.10, 0.30, 0.15, 0.10]
          p = 0.9
        `,
      },
      {
        setup: py`
          tokens = ['sim', 'não', 'talvez']
          probs = [0.97, 0.02, 0.01]
          p = 0.5
        `,
      },
      { setup: "tokens = ['a', 'b', 'c', 'd']\nprobs = [0.7, 0.1, 0.1, 0.1]\np = 0.9" },
    ],
    tolerancia: null,
    template: py`
      print(tokens, probs, p)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Ordene os índices com a chave (-probs[i], i). Guarde o candidato primeiro e só depois teste soma >= p - 1e-12.',
    solucao: py`
      mantidos, soma = [], 0.0
      for i in sorted(range(len(tokens)), key=lambda i: (-probs[i], i)):
          mantidos.append(i)
          soma += probs[i]
          if soma >= p - 1e-12:
              break

      for i in mantidos:
          print(f'{tokens[i]} {probs[i] / soma:.4f}')
      print(f'descartados: {len(tokens) - len(mantidos)}')
    `,
  },
  {
    id: 'llm-03',
    titulo: 'O que cabe na janela de contexto',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha traz o tamanho da janela e os tokens reservados para a resposta. A diferença é o seu orçamento. Cada
        linha seguinte é uma mensagem, com o papel e o número de tokens, da mais antiga à mais nova. A primeira é sempre a de
        <code>sistema</code>.
      </p>
      <p>
        A de sistema vai sempre. As outras entram da mais nova para a mais antiga, enquanto o total não passar do orçamento
        (igual pode). Pare na primeira que não couber, mesmo que uma mais antiga coubesse: a conversa não pode ter buracos.
      </p>
      <p>
        Imprima <code>mantidas: K de N</code>, sem contar a de sistema; <code>tokens: T</code>, o total enviado, com ela; e
        <code>livre: L</code>, o que sobra do orçamento, que pode ser negativo.
      </p>
      ${exemplo(conversaCurta)}
    `,
    setup: '',
    casos: [
      conversaCurta,
      {
        stdin:
          '8000 1000\nsistema 1200\nusuario 400\nassistente 900\nusuario 350\nassistente 1500\nusuario 300\nassistente 1100\nusuario 2500\nassistente 800\nusuario 120\n',
      },
      { stdin: '500 100\nsistema 450\nusuario 30\n' },
      { stdin: '4000 500\nsistema 300\nusuario 100\nassistente 200\n' },
      { stdin: '1000 200\nsistema 100\nusuario 50\nassistente 300\nusuario 400\n' },
    ],
    tolerancia: null,
    template: py`
      ${LER_MENSAGENS}

      # Cada item de linhas é [papel, tokens], os dois em texto
    `,
    dica: 'Separe a linha de sistema, percorra as outras com reversed e saia do laço no primeiro estouro.',
    solucao: py`
      ${LER_MENSAGENS}

      orcamento = janela - reserva
      sistema, *mensagens = [int(tokens) for _, tokens in linhas]
      total, mantidas = sistema, 0
      for tokens in reversed(mensagens):
          if total + tokens > orcamento:
              break
          total += tokens
          mantidas += 1

      print(f'mantidas: {mantidas} de {len(mensagens)}')
      print(f'tokens: {total}')
      print(f'livre: {orcamento - total}')
    `,
  },
  {
    id: 'llm-04',
    titulo: 'Quanto custa o chatbot por mês',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um plano de saúde quer pôr um assistente de dúvidas no aplicativo. Antes de aprovar, o
        financeiro pede o custo mensal e quer saber quanto se economiza limitando o histórico reenviado. Os preços são
        ilustrativos.
      </p>
      <p>
        O DataFrame <code>df</code> tem uma linha por turno de um piloto, nem sempre em ordem, com as colunas
        <code>conversa</code>, <code>turno</code>, <code>tokens_usuario</code> e <code>tokens_resposta</code>. Também existem
        <code>sistema</code> (os tokens do prompt de sistema), <code>preco_entrada</code> e <code>preco_saida</code> (R$ por
        milhão de tokens) e <code>conversas_mes</code>.
      </p>
      <p>
        A entrada de um turno é <code>sistema</code>, mais as perguntas e respostas dos turnos anteriores da mesma conversa,
        mais a pergunta do próprio turno. A saída é <code>tokens_resposta</code>. Imprima quatro linhas, arredondando só na
        hora de imprimir:
      </p>
      <ol>
        <li><code>entrada media: X</code>: a média, entre as conversas, do total de tokens de entrada, com 1 casa decimal;</li>
        <li><code>custo por conversa: R$ X</code>: o custo médio, de entrada e saída, com 4 casas;</li>
        <li><code>mensal: R$ X</code>: esse custo vezes <code>conversas_mes</code>, com 2 casas;</li>
        <li>
          <code>mensal com janela de 2 turnos: R$ X</code>: o mesmo, se só os dois turnos anteriores mais recentes forem
          reenviados.
        </li>
      </ol>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, n):
          rng = np.random.default_rng(seed)
          linhas = []
          for conversa in range(1, n + 1):
              for turno in range(1, int(rng.integers(2, 8)) + 1):
                  linhas.append((conversa, turno, int(rng.integers(20, 120)), int(rng.integers(80, 400))))
          return pd.DataFrame(linhas, columns=['conversa', 'turno', 'tokens_usuario', 'tokens_resposta'])
    `,
    casos: [
      {
        setup: py`
          df = _gerar(1, 40)
          sistema, preco_entrada, preco_saida, conversas_mes = 600, 15.0, 60.0, 20000
        `,
      },
      {
        setup: py`
          df = _gerar(7, 25).sample(frac=1, random_state=0)
          sistema, preco_entrada, preco_saida, conversas_mes = 1500, 5.0, 25.0, 120000
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(df.head())
      print(sistema, preco_entrada, preco_saida, conversas_mes)
    `,
    dica: 'Ordene por conversa e turno: o segundo caso vem embaralhado. Em cada conversa, guarde numa lista a soma de pergunta e resposta de cada turno; a janela é lista[-2:].',
    solucao: py`
      def medias(janela=None):
          """A entrada e o custo médios por conversa, reenviando até janela turnos."""
          entradas, custos = [], []
          for _, turnos in df.sort_values(['conversa', 'turno']).groupby('conversa'):
              historico, entrada = [], 0
              for u, r in zip(turnos['tokens_usuario'], turnos['tokens_resposta']):
                  entrada += sistema + sum(historico[-janela:] if janela else historico) + u
                  historico.append(u + r)
              entradas.append(entrada)
              custos.append(entrada / 1e6 * preco_entrada + turnos['tokens_resposta'].sum() / 1e6 * preco_saida)
          return np.mean(entradas), np.mean(custos)

      entrada, custo = medias()
      _, custo_com_janela = medias(janela=2)
      print(f'entrada media: {entrada:.1f}')
      print(f'custo por conversa: R$ {custo:.4f}')
      print(f'mensal: R$ {custo * conversas_mes:.2f}')
      print(f'mensal com janela de 2 turnos: R$ {custo_com_janela * conversas_mes:.2f}')
    `,
  },
  {
    id: 'llm-05',
    titulo: 'Perda e perplexidade à mão',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é um texto: traz a probabilidade que o modelo deu ao token certo em cada posição. A perda é a
        média de −ln p, medida em <em>nats</em>.
      </p>
      <p>
        Para cada linha, imprima <code>perda X nats | Y bits | perplexidade Z</code>: a perda e a mesma perda em bits, com 3
        casas decimais, e a perplexidade, com 2. Ignore linhas em branco.
      </p>
      ${exemplo(quatroOpcoes)}
    `,
    setup: '',
    casos: [quatroOpcoes, { stdin: '0.9 0.5 0.1\n0.99 0.98 1\n\n0.02 0.5 0.7 0.95\n' }],
    tolerancia: null,
    template: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          probs = [float(v) for v in linha.split()]
          # Calcule e imprima as três medidas
    `,
    dica: 'A perda é a média de -math.log(p). Em bits, perda / math.log(2). A perplexidade é math.exp(perda).',
    solucao: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          probs = [float(v) for v in linha.split()]
          perda = sum(-math.log(p) for p in probs) / len(probs)
          print(f'perda {perda:.3f} nats | {perda / math.log(2):.3f} bits | perplexidade {math.exp(perda):.2f}')
    `,
  },
  {
    id: 'llm-06',
    titulo: 'As primeiras fusões do BPE',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha traz o número de fusões. Cada linha seguinte traz uma palavra e a sua frequência. Toda palavra começa
        cortada em letras, com a marca de fim <code>_</code>. Em cada fusão:
      </p>
      <ol>
        <li>conte os pares de símbolos vizinhos, com o peso da frequência da palavra (em "aaa", o par a, a conta duas vezes);</li>
        <li>escolha o de maior contagem; no empate, o maior par, na comparação de tuplas do Python;</li>
        <li>imprima <code>a + b -> ab (contagem)</code>;</li>
        <li>funda o par em todas as palavras, da esquerda para a direita e sem sobreposição.</li>
      </ol>
      <p>
        Pare antes se não sobrar nenhum par. No fim, imprima as palavras numa linha, na ordem da entrada e separadas por um
        espaço, com <code>|</code> entre os símbolos.
      </p>
      ${exemplo(tresPalavras)}
    `,
    setup: '',
    casos: [
      tresPalavras,
      { stdin: '5\npedido 10\npedidos 4\npediu 3\nperdido 2\n' },
      { stdin: '2\naaa 1\n' },
      { stdin: '3\nab 1\n' },
    ],
    tolerancia: null,
    template: py`
      ${LER_PALAVRAS}

      # Faça as n fusões e imprima as palavras
    `,
    dica: 'O par da vez é max(pares, key=lambda par: (pares[par], par)). Para fundir, ande da esquerda para a direita e pule duas posições a cada par encontrado.',
    solucao: py`
      ${LER_PALAVRAS}

      def fundir(simbolos, par):
          saida, i = [], 0
          while i < len(simbolos):
              if simbolos[i:i + 2] == par:
                  saida.append(par[0] + par[1])
                  i += 2
              else:
                  saida.append(simbolos[i])
                  i += 1
          return tuple(saida)

      for _ in range(n):
          pares = Counter()
          for simbolos, vezes in palavras.items():
              for par in zip(simbolos, simbolos[1:]):
                  pares[par] += vezes
          if not pares:
              break
          a, b = max(pares, key=lambda par: (pares[par], par))
          print(f'{a} + {b} -> {a + b} ({pares[a, b]})')
          palavras = {fundir(simbolos, (a, b)): vezes for simbolos, vezes in palavras.items()}

      print(' '.join('|'.join(simbolos) for simbolos in palavras))
    `,
  },
];
