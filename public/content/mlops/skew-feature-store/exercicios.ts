/*
 * Holds six Python exercises about features that differ between training and serving: time
 * windows, as-of joins, stale recomputation, log comparison and the effect on alerts. Each entry
 * joins a statement, the inputs of its cases, a starter program, a hint and a full solution. The
 * cases define variables only and carry no expected output, so the sample shown in a statement
 * must be kept equal to what the solution prints for the inputs it describes. Only the third
 * exercise takes data from the article, through the helper below; the others write their inputs
 * out.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';
import { RAJADA } from './dados';

/**
 * Writes Python source from the article's purchase times, so one list feeds both. For H = 24 the
 * setup is "rajada = [10, 11.5, 13, 14, 15, 17]" followed by "H = 24" on its own line. Whole
 * numbers come out without a decimal point, so Python prints t=10 and not t=10.0. The times must
 * stay in ascending order, because the solution looks for earlier purchases only in rajada[:i].
 * The three values used give different counts of blind purchases: 6 of 6 with 24 hours, 2 of 6
 * with 2 and 1 of 6 with 1.
 */
const rajadaDoArtigo = (H: number) => ({ setup: `rajada = [${RAJADA.join(', ')}]\nH = ${H}` });

/**
 * In skw-01 the cases sit on the edges of the window t − 24 ≤ h < t. With t = 38 it runs from 14
 * up to 38 and holds 20, 23, 34, 35.5 and 37, so the count is 5 and the last purchase was 1.0 hour
 * earlier. The second case has no earlier purchase and takes the "sem historico" branch. The
 * fourth has a purchase at 26, exactly 24 hours before 50, which counts. The fifth has an empty
 * window but still a history, 45.0 hours old, so the second line must not be decided by the first
 * count.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'skw-01',
    titulo: 'A janela que não olha o futuro',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>horas</code>, a lista das horas das compras de um cartão, em ordem crescente, e <code>t</code>, a
        hora da compra avaliada, que também está na lista. As horas se contam a partir de um instante qualquer. Imprima três
        linhas:
      </p>
      <ol>
        <li>
          <code>compras em 24h: N</code>, com o número de horas h tais que t − 24 ≤ h &lt; t. A própria compra não conta;
        </li>
        <li>
          <code>horas desde a ultima: X</code>, com t menos a hora da última compra anterior a t, com 1 casa decimal. Se não
          há compra anterior, a linha é só <code>sem historico</code>;
        </li>
        <li>
          <code>compras depois: M</code>, com o número de compras posteriores a t. É o futuro, que um cálculo feito no fim do
          dia poderia deixar entrar.
        </li>
      </ol>
      <p>O primeiro caso é o exemplo resolvido do artigo, com ontem nas horas 0 a 24:</p>
      ${codigo('compras em 24h: 5\nhoras desde a ultima: 1.0\ncompras depois: 2')}
    `,
    setup: '',
    casos: [
      { setup: 'horas = [9, 20, 23, 34, 35.5, 37, 38, 39, 41]\nt = 38' },
      { setup: 'horas = [100.0, 130.5]\nt = 100.0' },
      { setup: 'horas = [0, 5, 30, 50]\nt = 50' },
      { setup: 'horas = [0, 5, 26, 50]\nt = 50' },
      { setup: 'horas = [0, 5, 50]\nt = 50' },
    ],
    tolerancia: null,
    template: py`
      print(horas, t)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Separe primeiro as horas com h < t. É o menor estrito que deixa de fora a própria compra. As duas primeiras linhas saem dessa lista.',
    solucao: py`
      antes = [h for h in horas if h < t]
      print(f'compras em 24h: {sum(h >= t - 24 for h in antes)}')
      if antes:
          print(f'horas desde a ultima: {t - antes[-1]:.1f}')
      else:
          print('sem historico')
      print(f'compras depois: {sum(h > t for h in horas)}')
    `,
  },
  {
    id: 'skw-02',
    titulo: 'O join as-of com TTL',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um <em>snapshot</em> é o valor de uma feature guardado numa certa hora. Já existem <code>snapshots</code>, uma lista
        de pares (hora, valor) em ordem crescente de hora; <code>eventos</code>, uma lista de horas; e <code>ttl</code>, por
        quantas horas um snapshot continua valendo.
      </p>
      <p>
        Para cada evento T, na ordem dada, ache o snapshot mais recente com hora H ≤ T e imprima uma destas linhas, com os
        números como estão nas listas:
      </p>
      <ul>
        <li><code>t=T: sem snapshot</code>, se não há nenhum;</li>
        <li>
          <code>t=T: expirado (snapshot H)</code>, se T − H &gt; <code>ttl</code>. Com exatamente <code>ttl</code> horas, ele
          ainda vale;
        </li>
        <li><code>t=T: snapshot H -&gt; V</code>, nos outros casos, com o valor V.</li>
      </ul>
      <p>
        Um join pela data pegaria o snapshot seguinte, que é do futuro. Termine com
        <code>do futuro no join ingenuo: K</code>, em que K conta os eventos para os quais existe algum snapshot com hora
        maior que a deles. Os eventos sem snapshot e os expirados também entram nessa conta. No primeiro caso, sai:
      </p>
      ${codigo(
        't=10: snapshot 0 -> 3\nt=24: snapshot 24 -> 5\nt=47.5: snapshot 24 -> 5\nt=80: snapshot 72 -> 7\ndo futuro no join ingenuo: 3',
      )}
    `,
    setup: '',
    casos: [
      { setup: 'snapshots = [(0, 3), (24, 5), (48, 2), (72, 7)]\neventos = [10, 24, 47.5, 80]\nttl = 23.5' },
      { setup: 'snapshots = [(10, 1), (20, 4)]\neventos = [5, 15, 60]\nttl = 24' },
      { setup: 'snapshots = [(10, 1), (20, 4), (90, 6)]\neventos = [5, 15, 60]\nttl = 24' },
    ],
    tolerancia: null,
    template: py`
      for t in eventos:
          print(t)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Percorra os snapshots guardando o último com hora <= t. Ou use bisect_right(horas, t) - 1, do módulo bisect, sobre a lista das horas: dá -1 quando não há nenhum.',
    solucao: py`
      from bisect import bisect_right

      horas = [hora for hora, _ in snapshots]
      do_futuro = 0
      for t in eventos:
          i = bisect_right(horas, t) - 1
          if i < 0:
              print(f't={t}: sem snapshot')
          elif t - horas[i] > ttl:
              print(f't={t}: expirado (snapshot {horas[i]})')
          else:
              print(f't={t}: snapshot {horas[i]} -> {snapshots[i][1]}')
          if i + 1 < len(horas):
              do_futuro += 1
      print(f'do futuro no join ingenuo: {do_futuro}')
    `,
  },
  {
    id: 'skw-03',
    titulo: 'Quantas compras passam às cegas',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>rajada</code>, as horas das compras de uma rajada de fraude, em ordem crescente, e <code>H</code>. A
        loja recalcula as features nos múltiplos de H horas. Numa compra de hora t, o serviço só vê as compras feitas
        <em>estritamente antes</em> do último recálculo, floor(t ÷ H) × H. Com H = 0, é tempo real: ele vê todas as
        anteriores. O módulo <code>math</code> já está importado.
      </p>
      <p>
        Para cada compra, imprima <code>compra i (t=T): ve K</code>. O i conta a partir de 0, T é a hora como está na lista, e
        K é quantas compras da rajada o serviço vê. Termine com <code>as cegas: N de M</code>: N compras com K = 0, de M ao
        todo. Com <code>rajada = [4, 5.5, 7]</code> e <code>H = 6</code>, sairia:
      </p>
      ${codigo('compra 0 (t=4): ve 0\ncompra 1 (t=5.5): ve 0\ncompra 2 (t=7): ve 2\nas cegas: 2 de 3')}
    `,
    setup: 'import math',
    casos: [
      rajadaDoArtigo(24),
      rajadaDoArtigo(1),
      { setup: 'rajada = [22.5, 23, 24.5, 26]\nH = 0' },
      rajadaDoArtigo(2),
    ],
    tolerancia: null,
    template: py`
      for i, t in enumerate(rajada):
          print(i, t)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'O instante de referência é t quando H é 0, e math.floor(t / H) * H nos outros casos. K é o número de compras com hora menor que ele.',
    solucao: py`
      as_cegas = 0
      for i, t in enumerate(rajada):
          ref = t if H == 0 else math.floor(t / H) * H
          vistas = sum(h < ref for h in rajada[:i])
          print(f'compra {i} (t={t}): ve {vistas}')
          if vistas == 0:
              as_cegas += 1
      print(f'as cegas: {as_cegas} de {len(rajada)}')
    `,
  },
  {
    id: 'skw-04',
    titulo: 'O log contra o recálculo',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>servido</code>, o log do serviço, e <code>recalculado</code>, o que o código do treino dá para as
        mesmas requisições, na mesma ordem. São listas de dicionários, da feature para o valor; <code>None</code> é um valor
        ausente. Existe também <code>tol</code>, a diferença relativa aceita.
      </p>
      <p>
        Dois <code>None</code> são iguais. Um <code>None</code> e um número diferem. Dois números a e b diferem quando
        |a − b| &gt; <code>tol</code> × max(|a|, |b|).
      </p>
      <p>
        Para cada feature, em ordem alfabética, imprima <code>nome: D de N diferem</code>, em que N é o número de
        requisições. Termine com <code>skew em: </code> e as features com alguma diferença, na mesma ordem, separadas por
        vírgula e espaço. Se não há nenhuma, a última linha é <code>sem skew</code>. No primeiro caso, sai:
      </p>
      ${codigo('horas: 1 de 3 diferem\nmedia: 1 de 3 diferem\nn_24h: 3 de 3 diferem\nskew em: horas, media, n_24h')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          servido = [{'n_24h': 1, 'media': 90.0, 'horas': 3.0},
                     {'n_24h': 4, 'media': 120.0, 'horas': 0.5},
                     {'n_24h': 1, 'media': 1.0, 'horas': 0.0}]
          recalculado = [{'n_24h': 0, 'media': 90.0, 'horas': 3.0},
                         {'n_24h': 3, 'media': 120.0000001, 'horas': 0.5},
                         {'n_24h': 0, 'media': None, 'horas': None}]
          tol = 1e-6
        `,
      },
      {
        setup: py`
          servido = [{'a': 1.0, 'b': None}, {'a': 2.0, 'b': 3.0}]
          recalculado = [{'a': 1.0, 'b': None}, {'a': 2.0, 'b': 3.000002}]
          tol = 1e-6
        `,
      },
      {
        setup: py`
          servido = [{'saldo': -3.0, 'media': None},
                     {'saldo': -1.6, 'media': 2.0},
                     {'saldo': 1.6, 'media': 5.0},
                     {'saldo': 3.0, 'media': 5.0},
                     {'saldo': 1.0, 'media': 5.0}]
          recalculado = [{'saldo': -1.6, 'media': 7.0},
                         {'saldo': -3.0, 'media': 4.0},
                         {'saldo': 3.0, 'media': 5.0},
                         {'saldo': 1.6, 'media': 5.0},
                         {'saldo': 4.0, 'media': 5.0}]
          tol = 0.5
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for s, r in zip(servido, recalculado):
          print(s, r)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Escreva diferem(a, b). Se os dois são None, não diferem; se só um é, diferem; só então faça a conta da tolerância. Teste com "is None", porque 0.0 é um valor presente.',
    solucao: py`
      def diferem(a, b):
          if a is None or b is None:
              return (a is None) != (b is None)
          return abs(a - b) > tol * max(abs(a), abs(b))

      com_skew = []
      for nome in sorted(servido[0]):
          n = sum(diferem(s[nome], r[nome]) for s, r in zip(servido, recalculado))
          print(f'{nome}: {n} de {len(servido)} diferem')
          if n > 0:
              com_skew.append(nome)
      print('skew em: ' + ', '.join(com_skew) if com_skew else 'sem skew')
    `,
  },
  {
    id: 'skw-05',
    titulo: 'O alerta que cresceu sozinho',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o time de prevenção a fraudes passou o cálculo das features para um serviço novo. O modelo
        é o mesmo, o limiar também, e a fila de alertas cresceu.
      </p>
      <p>
        Já existem as listas <code>p_offline</code> e <code>p_servico</code>, as probabilidades que o modelo dá às mesmas
        transações com as features do treino e com as do serviço novo; a lista <code>y</code>, em que 1 é fraude; e
        <code>limiar</code>. Há alerta quando a probabilidade é <em>maior</em> que o limiar. Imprima cinco linhas; nas três
        primeiras, o offline vem antes da seta:
      </p>
      <ol>
        <li><code>alertas: A -&gt; B</code>;</li>
        <li><code>fraudes pegas: C -&gt; D</code>, as fraudes entre esses alertas;</li>
        <li>
          <code>precisao: X% -&gt; Y%</code>, 100 × fraudes pegas ÷ alertas, com 1 casa decimal, ou 0.0 se não há alertas;
        </li>
        <li>
          <code>ordem igual: S de N pares</code>. Os N pares são os de uma fraude com uma transação normal. S conta aqueles em
          que a pergunta "a probabilidade da fraude é maior que a da outra?" tem a mesma resposta nas duas listas. Se S = N
          e não há empates, a AUC é a mesma nas duas;
        </li>
        <li><code>investigar skew</code>, se B &gt; 1,3 × A, ou <code>ok</code>.</li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo(
        'alertas: 2 -> 4\nfraudes pegas: 2 -> 3\nprecisao: 100.0% -> 75.0%\nordem igual: 21 de 21 pares\ninvestigar skew',
      )}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          p_offline = [0.02, 0.05, 0.30, 0.01, 0.12, 0.60, 0.03, 0.08, 0.15, 0.04]
          p_servico = [0.05, 0.11, 0.55, 0.03, 0.25, 0.80, 0.07, 0.17, 0.30, 0.09]
          y = [0, 0, 1, 0, 0, 1, 0, 0, 1, 0]
          limiar = 0.2
        `,
      },
      {
        setup: py`
          p_offline = [0.1, 0.5, 0.3, 0.7]
          p_servico = [0.1, 0.5, 0.4, 0.7]
          y = [0, 1, 0, 1]
          limiar = 0.4
        `,
      },
      {
        setup: py`
          p_offline = [0.1, 0.2, 0.3, 0.35, 0.38, 0.2, 0.1]
          p_servico = [0.1, 0.36, 0.4, 0.25, 0.39, 0.3, 0.25]
          y = [0, 1, 0, 1, 0, 0, 0]
          limiar = 0.4
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(len(y), sum(y), limiar)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Para a ordem, percorra os pares (i, j) com y[i] == 1 e y[j] == 0 e compare duas respostas: p_offline[i] > p_offline[j] e p_servico[i] > p_servico[j].',
    solucao: py`
      def resumir(probabilidades):
          alertadas = [rotulo for p, rotulo in zip(probabilidades, y) if p > limiar]
          precisao = 100 * sum(alertadas) / len(alertadas) if alertadas else 0.0
          return len(alertadas), sum(alertadas), precisao

      alertas_antes, pegas_antes, precisao_antes = resumir(p_offline)
      alertas_depois, pegas_depois, precisao_depois = resumir(p_servico)
      print(f'alertas: {alertas_antes} -> {alertas_depois}')
      print(f'fraudes pegas: {pegas_antes} -> {pegas_depois}')
      print(f'precisao: {precisao_antes:.1f}% -> {precisao_depois:.1f}%')

      pares = [(i, j) for i in range(len(y)) for j in range(len(y)) if y[i] == 1 and y[j] == 0]
      iguais = sum((p_offline[i] > p_offline[j]) == (p_servico[i] > p_servico[j]) for i, j in pares)
      print(f'ordem igual: {iguais} de {len(pares)} pares')
      print('investigar skew' if alertas_depois > 1.3 * alertas_antes else 'ok')
    `,
  },
  {
    id: 'skw-06',
    titulo: 'O treino que olhava o futuro',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um modelo de inadimplência tem uma AUC offline excelente e decepciona em produção. O treino
        juntou cada pedido de crédito com a tabela diária de saldos pela data do pedido. E a tabela é calculada no fim de
        cada dia.
      </p>
      <p>
        Já existem <code>pedidos</code>, uma lista de pares (cliente, hora), e <code>tabela</code>, um dicionário de (cliente,
        hora do cálculo) para o saldo. Os cálculos acontecem em múltiplos de 24, mas pode faltar algum. O módulo
        <code>math</code> já está importado. Para cada pedido, imprima <code>cliente C t=T: pela data S1 | as-of S2</code>, com os números como estão nos dados:
      </p>
      <ul>
        <li>S1 é o saldo calculado no fim do dia do pedido, na hora (floor(T ÷ 24) + 1) × 24;</li>
        <li>S2 é o saldo do cálculo mais recente daquele cliente com hora ≤ T;</li>
        <li>no lugar de um saldo que não existe, vai <code>-</code>.</li>
      </ul>
      <p>
        Termine com <code>linhas do futuro: K de N</code>: dos N pedidos, K acharam uma linha pela data, que é sempre
        posterior ao pedido. No primeiro caso, a primeira e a última linha são:
      </p>
      ${codigo('cliente 1 t=30.0: pela data 150 | as-of 800\nlinhas do futuro: 4 de 4')}
    `,
    setup: 'import math',
    casos: [
      {
        setup: py`
          pedidos = [(1, 30.0), (1, 50.0), (2, 47.9), (3, 24.0)]
          tabela = {(1, 24): 800, (1, 48): 150, (1, 72): 90,
                    (2, 0): 2000, (2, 48): 1900,
                    (3, 24): 50, (3, 48): 40}
        `,
      },
      { setup: 'pedidos = [(9, 5.0)]\ntabela = {(9, 24): 300}' },
      { setup: 'pedidos = [(9, 5.0), (9, 30.0)]\ntabela = {(9, 24): 300}' },
    ],
    tolerancia: null,
    template: py`
      for cliente, t in pedidos:
          print(cliente, t)  # só para ver os dados: apague antes de enviar
    `,
    dica: "A hora do as-of é a maior das horas de cálculo do cliente que são <= t, e pode não haver nenhuma. A do join pela data é sempre maior que t: por isso ele vaza. tabela.get(chave, '-') cuida do que falta.",
    solucao: py`
      do_futuro = 0
      for cliente, t in pedidos:
          fim_do_dia = (math.floor(t / 24) + 1) * 24
          ultimo = max((h for c, h in tabela if c == cliente and h <= t), default=None)
          pela_data = tabela.get((cliente, fim_do_dia), '-')
          as_of = tabela.get((cliente, ultimo), '-')
          print(f'cliente {cliente} t={t}: pela data {pela_data} | as-of {as_of}')
          if (cliente, fim_do_dia) in tabela:
              do_futuro += 1
      print(f'linhas do futuro: {do_futuro} de {len(pedidos)}')
    `,
  },
];
