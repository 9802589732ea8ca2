/*
 * Defines five survival-analysis exercises as data: Kaplan-Meier steps, queries on the curve, the
 * exponential model, a machine comparison and the C index. Four use stdin cases, and their sample
 * constants serve twice, rendered in the statement by exemplo and listed first in casos, so the
 * example a learner reads is also a case. The machine exercise instead prepares a DataFrame called
 * df: its setup defines the generator _maquinas, and a case's own setup then calls it or builds df
 * by hand. The constants must stay above the exported array, which reads them while the module
 * loads.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/** Máquinas que entraram em uso em datas diferentes: muitas ainda não falharam. As do tipo B duram mais. */
const MAQUINAS = py`
  import numpy as np
  import pandas as pd


  def _maquinas(seed, n=400):
      r = np.random.default_rng(seed)
      tipo = r.choice(['A', 'B'], n)
      vida_a = 1200 * r.weibull(1.8, n)
      vida_b = 1600 * r.weibull(1.8, n)
      vida = np.where(tipo == 'A', vida_a, vida_b)
      instalada_ha = r.uniform(100, 2500, n)
      return pd.DataFrame({'maquina': np.arange(n), 'tipo': tipo,
                           'horas': np.minimum(vida, instalada_ha).round(),
                           'falhou': (vida <= instalada_ha).astype(int)})
`;

/**
 * Six subscribers worked through the table. At t = 2 all six are at risk, so S = 5/6 = 0.833. At t
 * = 3 five remain and only one of the two rows is a cancellation, so S = 0.833 × 4/5 = 0.667; the
 * censored row still counts in the risk. At t = 5 three remain, giving 0.667 × 2/3 = 0.444. Time 8
 * has only a censored row and prints nothing, yet it shrinks the last risk to 1, so S drops to 0.
 * The final newline sits inside the last string because join puts separators only between items.
 */
const seisAssinantes = {
  stdin: '2 1\n3 1\n3 0\n5 1\n8 0\n9 1\n',
  esperado: [
    't = 2: risco 6, eventos 1, S = 0.833',
    't = 3: risco 5, eventos 1, S = 0.667',
    't = 5: risco 3, eventos 1, S = 0.444',
    't = 9: risco 1, eventos 1, S = 0.000\n',
  ].join('\n'),
};
/**
 * The same six subscribers as in seisAssinantes, now laid out as a row of times, a row of events
 * and a row of queries, so the steps are again 0.833, 0.667, 0.444 and 0. S(1) falls before the
 * first step at 2 and is 1. S(4) takes the step at 3, the last one not after 4, and S(10) takes
 * the one at 9. The median is 5 because 0.667 is still above 0.5 and 0.444 is the first value at
 * or below it. Changing the data here means updating both samples if they are to keep matching.
 */
const consultas = {
  stdin: '2 3 3 5 8 9\n1 1 0 1 0 1\n1 4 10\n',
  esperado: 'S(1) = 1.000\nS(4) = 0.667\nS(10) = 0.000\nmediana = 5\n',
};
/**
 * With 120 cancellations over 1500 months of exposure, λ = 120 / 1500 = 0.08, the mean is 1 / 0.08
 * = 12.5 and the half-life is 0.6931 / 0.08 = 8.66, printed as 8.7. The survival values are
 * e^(−0.24) = 0.787, e^(−0.96) = 0.383 and e^(−1.92) = 0.147. The half-life is shorter than the
 * mean because ln 2 is below 1. The solution rounds only when printing and keeps the full λ for
 * later lines, which matters for inputs whose λ doesn't fit in 4 decimals, such as 1368 / 22315.
 * Both numbers on the first line must be above zero, since the solution divides by the exposure
 * and by λ.
 */
const constante = {
  stdin: '120 1500\n3 12 24\n',
  esperado: [
    'lambda = 0.0800 por mes',
    'media = 12.5 meses, meia-vida = 8.7 meses',
    'S(3) = 0.787',
    'S(12) = 0.383',
    'S(24) = 0.147\n',
  ].join('\n'),
};
/**
 * Rows hold risk, time and event. The client at time 2 cancelled before the other three and has
 * the highest risk, 0.9, so it earns 3 points from 3 pairs. The client at time 5 pairs only with
 * the one at 9 and earns 0, as 0.3 is below 0.4. The client at 4 is censored and can't be the
 * first of a pair, though it does count as the second for the client at 2. The client at 9 has
 * nobody after it. That makes 3 / 4 = 0.750. The statement's closing paragraph describes these
 * very pairs, so it must change along with the data.
 */
const quatroClientes = {
  stdin: '0.9 2 1\n0.3 5 1\n0.7 4 0\n0.4 9 1\n',
  esperado: 'pares comparaveis 4\nC = 0.750\n',
};

/**
 * The extra cases reach edges the samples miss. In sv-02, times 10, 12, 15 with one event at 12
 * give S = 1/2 exactly, so the median must use ≤, while 4, 6, 8, 10 stops at 0.75 and never
 * reaches it. In sv-04, the handmade df has an A failure at exactly 1000 hours, so S(1000) = 0.750
 * with no median; B has two failures at 1200, so S(1000) = 1.000 and the median is 1200. In sv-05,
 * three equal risks give C = 0.500, and equal times form no pair. Its input needs at least one
 * comparable pair, since pares is the divisor.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'sv-01',
    titulo: 'Kaplan-Meier à mão',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é um assinante: os meses em que foi observado e 1, se cancelou, ou 0, se ainda assina. Monte a
        tabela de Kaplan-Meier. Para cada tempo t em que alguém cancelou, do menor para o maior:
      </p>
      <ul>
        <li><strong>risco:</strong> quantos têm tempo maior ou igual a t, censurados também;</li>
        <li><strong>eventos:</strong> quantos cancelaram em t;</li>
        <li><strong>S:</strong> o S anterior, que começa em 1, vezes (1 − eventos ÷ risco).</li>
      </ul>
      <p>Imprima uma linha para cada t, com o S em 3 casas decimais. Tempos só de censurados não aparecem.</p>
      ${exemplo(seisAssinantes)}
    `,
    setup: '',
    casos: [
      seisAssinantes,
      { stdin: '1 1\n1 1\n2 0\n4 1\n4 1\n6 0\n7 1\n10 0\n' },
      { stdin: '5 0\n6 0\n7 1\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      dados = [tuple(map(float, linha.split())) for linha in sys.stdin if linha.strip()]
      # dados é uma lista de pares (tempo, evento)
    `,
    dica: 'Comece pelos tempos distintos em que houve evento, em ordem. Em cada um, conte em dados quem está em risco e quem cancelou. Para o tempo 2.0 sair como 2, use f"{t:g}".',
    solucao: py`
      import sys

      dados = [tuple(map(float, linha.split())) for linha in sys.stdin if linha.strip()]

      S = 1
      for t in sorted({tempo for tempo, evento in dados if evento == 1}):
          risco = sum(tempo >= t for tempo, _ in dados)
          eventos = sum(tempo == t and evento == 1 for tempo, evento in dados)
          S *= 1 - eventos / risco
          print(f't = {t:g}: risco {risco}, eventos {eventos}, S = {S:.3f}')
    `,
  },
  {
    id: 'sv-02',
    titulo: 'S(t) e a mediana',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Agora use a curva para responder a perguntas. A entrada tem três linhas: os tempos, os eventos (1 ou 0, na mesma ordem)
        e os tempos a consultar.
      </p>
      <p>
        Calcule os degraus (t, S) como no exercício anterior. Para cada consulta, na ordem da entrada, imprima o S do último
        degrau até ali, com 3 casas decimais. Antes do primeiro degrau, S é 1.
      </p>
      <p>
        Na última linha, imprima a mediana: o primeiro degrau com S ≤ 0,5. Se a curva não chega lá, imprima
        <code>mediana = nao atingida</code>.
      </p>
      ${exemplo(consultas)}
    `,
    setup: '',
    casos: [
      consultas,
      { stdin: '3 4 6 6 9 12 15 20\n1 0 1 1 0 1 0 0\n5 10 24\n' },
      { stdin: '10 12 15\n0 1 0\n11 13\n' },
      { stdin: '4 6 8 10\n1 0 0 0\n3 4 20\n' },
    ],
    tolerancia: null,
    template: py`
      tempos = [float(x) for x in input().split()]
      eventos = [int(x) for x in input().split()]
      consultas = [float(x) for x in input().split()]
    `,
    dica: 'Guarde os degraus numa lista de pares (t, S). Para uma consulta c, percorra a lista e fique com o último S cujo t é menor ou igual a c.',
    solucao: py`
      tempos = [float(x) for x in input().split()]
      eventos = [int(x) for x in input().split()]
      consultas = [float(x) for x in input().split()]

      degraus = []
      S = 1
      for t in sorted({tempo for tempo, evento in zip(tempos, eventos) if evento == 1}):
          risco = sum(tempo >= t for tempo in tempos)
          cancelaram = sum(tempo == t and evento == 1 for tempo, evento in zip(tempos, eventos))
          S *= 1 - cancelaram / risco
          degraus.append((t, S))

      for c in consultas:
          ate_c = [S for t, S in degraus if t <= c]
          print(f'S({c:g}) = {ate_c[-1] if ate_c else 1:.3f}')

      abaixo = [t for t, S in degraus if S <= 0.5]
      print(f'mediana = {abaixo[0]:g}' if abaixo else 'mediana = nao atingida')
    `,
  },
  {
    id: 'sv-03',
    titulo: 'O modelo exponencial',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        O modelo exponencial supõe que o risco de cancelar é o mesmo em todos os meses. Ele precisa de só dois números, que
        estão na primeira linha da entrada: os cancelamentos e a <strong>exposição</strong>, que é a soma dos meses de
        assinatura de todos os clientes. A segunda linha traz tempos, em meses.
      </p>
      <div class="formula">
        λ = cancelamentos ÷ exposição<br />média = 1 ÷ λ<br />meia-vida = ln 2 ÷ λ<br />S(t) = e^(−λt)
      </div>
      <p>
        Imprima o λ com 4 casas decimais, a média e a meia-vida com 1, e o S de cada tempo com 3. A meia-vida é o tempo em que
        metade dos clientes já cancelou.
      </p>
      ${exemplo(constante)}
    `,
    setup: '',
    casos: [constante, { stdin: '1368 22315\n1 3 12\n' }, { stdin: '5 400\n12 60\n' }],
    tolerancia: null,
    template: py`
      import math

      cancelamentos, exposicao = map(float, input().split())
      tempos = [float(x) for x in input().split()]
    `,
    dica: 'A meia-vida é o t em que e^(−λt) = 0,5. No Python, math.log é o logaritmo natural, e math.exp, a exponencial.',
    solucao: py`
      import math

      cancelamentos, exposicao = map(float, input().split())
      tempos = [float(x) for x in input().split()]

      lam = cancelamentos / exposicao
      print(f'lambda = {lam:.4f} por mes')
      print(f'media = {1 / lam:.1f} meses, meia-vida = {math.log(2) / lam:.1f} meses')
      for t in tempos:
          print(f'S({t:g}) = {math.exp(-lam * t):.3f}')
    `,
  },
  {
    id: 'sv-04',
    titulo: 'Qual tipo de máquina dura mais?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma fábrica tem 400 máquinas de dois tipos, A e B, instaladas em datas diferentes. Muitas
        ainda não falharam. Vai comprar mais, e quer as que duram mais. O DataFrame <code>df</code> traz o <code>tipo</code>, as
        <code>horas</code> de uso até a falha ou até hoje, e <code>falhou</code> (1 ou 0).
      </p>
      <p>Para o tipo A e depois para o B, imprima duas linhas:</p>
      <ol>
        <li>
          o número de máquinas, o de falhas e a média ingênua, que é a média das horas só das que falharam, arredondada, sem casas
          decimais;
        </li>
        <li>
          da curva de Kaplan-Meier desse tipo, o S(1000), com 3 casas decimais, e a mediana, sem casas decimais. O S(1000) é o do
          último degrau até 1000 horas, ou 1 se não há nenhum. A mediana é o primeiro degrau com S ≤ 0,5.
        </li>
      </ol>
      ${codigo('A: maquinas N, falhas F, media ingenua X h\nA: S(1000) = x.xxx, mediana = X h')}
      <p>
        Se a curva de um tipo não chega a 0,5, a segunda linha termina em <code>mediana nao atingida</code>, sem o sinal de
        igual.
      </p>
      <p>
        Para pensar: por que a média ingênua dá menos que a vida real nos dois tipos, e erra mais justamente no que dura mais?
      </p>
    `,
    setup: MAQUINAS,
    casos: [
      { setup: 'df = _maquinas(1)' },
      { setup: 'df = _maquinas(6)' },
      {
        setup: py`
          df = pd.DataFrame({'maquina': range(8), 'tipo': list('AAAABBBB'),
                             'horas': [1000.0, 1500.0, 1800.0, 2000.0, 1200.0, 1200.0, 1700.0, 1900.0],
                             'falhou': [1, 0, 0, 0, 1, 1, 0, 0]})
        `,
      },
    ],
    tolerancia: null,
    template: py`
      import numpy as np

      print(df.head())  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Escreva uma função que recebe as horas e as falhas de um tipo e devolve a lista de degraus (t, S). Ela serve ao S(1000) e à mediana.',
    solucao: py`
      import numpy as np

      def degraus(horas, falhou):
          S = 1
          lista = []
          for t in np.unique(horas[falhou == 1]):
              risco = (horas >= t).sum()
              falhas = ((horas == t) & (falhou == 1)).sum()
              S *= 1 - falhas / risco
              lista.append((t, S))
          return lista

      for tipo in ['A', 'B']:
          g = df[df['tipo'] == tipo]
          ingenua = g.loc[g['falhou'] == 1, 'horas'].mean()
          print(f"{tipo}: maquinas {len(g)}, falhas {g['falhou'].sum()}, media ingenua {ingenua:.0f} h")

          curva = degraus(g['horas'].to_numpy(), g['falhou'].to_numpy())
          ate_1000 = [S for t, S in curva if t <= 1000]
          abaixo = [t for t, S in curva if S <= 0.5]
          mediana = f'mediana = {abaixo[0]:.0f} h' if abaixo else 'mediana nao atingida'
          print(f'{tipo}: S(1000) = {ate_1000[-1] if ate_1000 else 1:.3f}, {mediana}')
    `,
  },
  {
    id: 'sv-05',
    titulo: 'O índice C à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é um cliente: o risco que o modelo deu a ele, o tempo observado e 1, se cancelou, ou 0, se ainda
        assina. O modelo acerta a ordem dos cancelamentos?
      </p>
      <p>
        Um par (i, j) é <strong>comparável</strong> quando i cancelou e o tempo de i é menor que o de j. Cada par comparável
        vale:
      </p>
      <ul>
        <li>1, se o risco de i é maior que o de j;</li>
        <li>0,5, se os riscos são iguais;</li>
        <li>0, se o risco de i é menor.</li>
      </ul>
      <p>
        O índice C é a soma desses valores dividida pelo número de pares comparáveis. Imprima esse número e, na linha seguinte,
        o C com 3 casas decimais.
      </p>
      ${exemplo(quatroClientes)}
      <p>
        O primeiro cliente cancelou antes de todos e forma 3 pares. O segundo forma 1, com o último, e é nesse que o modelo erra.
      </p>
    `,
    setup: '',
    casos: [
      quatroClientes,
      { stdin: '0.5 1 1\n0.5 2 1\n0.5 3 0\n' },
      { stdin: '0.1 3 1\n0.8 6 1\n0.4 2 0\n0.9 8 1\n0.2 10 0\n' },
      { stdin: '0.9 4 1\n0.2 4 1\n0.5 4 0\n0.6 7 0\n0.1 3 1\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      clientes = [tuple(map(float, linha.split())) for linha in sys.stdin if linha.strip()]
      # clientes é uma lista de trios (risco, tempo, evento)
    `,
    dica: 'Dois laços, um dentro do outro, passam por todos os pares. Um censurado pode ser o j, mas nunca o i.',
    solucao: py`
      import sys

      clientes = [tuple(map(float, linha.split())) for linha in sys.stdin if linha.strip()]

      pares = 0
      pontos = 0
      for risco_i, tempo_i, evento_i in clientes:
          for risco_j, tempo_j, _ in clientes:
              if evento_i == 1 and tempo_i < tempo_j:
                  pares += 1
                  if risco_i > risco_j:
                      pontos += 1
                  elif risco_i == risco_j:
                      pontos += 0.5
      print(f'pares comparaveis {pares}')
      print(f'C = {pontos / pares:.3f}')
    `,
  },
];
