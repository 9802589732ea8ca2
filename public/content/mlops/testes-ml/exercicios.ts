/*
 * Defines six Python exercises on testing ML models, from checking one row against a schema to
 * comparing a model's Brier score with a trivial one. Each entry pairs a statement with input
 * cases, a starter program, a hint and a reference solution. The cases hold only inputs, so the
 * solution is the one place where the full output is worked out, and the statement, hint and
 * solution must change together. The variables that the setups create are the names the starter
 * and solution read. Python fragments needed by several cases are constants declared before the
 * array, because its templates interpolate them while it is being built.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * Common setup of tst-03 and tst-04, where most prob functions turn a linear score into a
 * probability through sig. Those functions look sig up when called, so it must live in the same
 * namespace as the case code. In the first case of tst-03, client 0 scores -2 + 0 + 0.5 + 0.6 =
 * -0.9, giving about 0.289; swapping norte for sul lowers the score to -1.5 and the result to
 * about 0.182. That change of 0.107 exceeds the 0.05 tolerance. Keep scores moderate: math.exp
 * raises OverflowError once z falls below roughly -709.
 */
const SIGMOIDE = py`
  import math


  def sig(z):
      return 1 / (1 + math.exp(-z))
`;

/**
 * Starter code for tst-03 and tst-04, which works in both because their cases all define clientes
 * and prob. Its lines are extra output, hence the note telling the student to delete them. The
 * braces in the f-string have no dollar sign before them, so JavaScript leaves them for Python to
 * fill. In the first case of tst-04 the listing already reveals the dip to be found: two atrasos
 * give sig(-0.2), shown as 0.450, and three give sig(-0.5), shown as 0.378, so the probability
 * falls where it should rise.
 */
const MOSTRAR_CLIENTES = py`
  # só para ver os dados: apague antes de enviar
  for cliente in clientes:
      print(cliente, f'{prob(cliente):.3f}')
`;

/**
 * Reference counts for the first two cases of tst-02. They add up to 4000, so the shares are 20%
 * agencia, 50% app and 30% web, while both lots add up to 500; only proportions can be compared.
 * The first lot gives 19%, 52% and 29%, a largest gap of 0.020, below the 0.08 limit, so the
 * answer is ok. The second gives 2%, 90% and 8%, with a gap of 0.400 in app, so it is alarme.
 * Changing a count here moves all the shares and can flip either verdict.
 */
const CANAIS_DA_REFERENCIA = "ref = {'agencia': 800, 'app': 2000, 'web': 1200}";

/**
 * Shared by the first two cases of tst-03. The swap needs an entry for every region found in
 * clientes, since the solution indexes troca directly and a missing key raises KeyError. With a
 * region weight of 0.6, all three clients move by more than 0.05 and the test fails; with 0.001,
 * the largest change prints as 0.000 and it passes. The last case spells out the same swap because
 * it needs tol = 0.25, equal to its change from 0.25 to 0.5. These lines must land at the same
 * indentation as the statements around them, or Python rejects the setup.
 */
const TROCA_DE_REGIAO = py`
  coluna = 'regiao'
  troca = {'norte': 'sul', 'sul': 'norte'}
  tol = 0.05
`;

/**
 * Used by the three cases of tst-05, and assigned by position, so the order of names and numbers
 * must match. A slice is skipped only when n is below 150; sul with exactly 150 rows is still
 * judged. In the first case the absolute floor is 0.776 - 0.05 = 0.726, so renda alta at 0.725 is
 * ruim, yet it does not block because it beats the current 0.724. Renda baixa at 0.740 clears that
 * floor but falls under 0.762 - 0.02 = 0.742, so it alone blocks. Conta nova loses 0.10 and is
 * left out, having 90 rows.
 */
const LIMITES_DAS_FATIAS = 'min_n, max_queda, max_piora = 150, 0.05, 0.02';

/**
 * Several cases sit exactly on a boundary, so changing a strict comparison in a solution changes
 * the output. In tst-02, the last case ties at 0.25: norte wins by alphabetical order, and a limit
 * of 0.25 still gives ok. In tst-04, moving from 0.12 to 0.125 is the wrong way but within 0.01,
 * leaving 2 violations of 4. In tst-06, 0.5 does not count as a positive, so accuracy is 100%, and
 * 1 - 0.13 / 0.21 gives a habilidade of 0.381. New cases need non-empty inputs, since the
 * solutions divide by totals and take max of a list.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'tst-01',
    titulo: 'Uma linha contra o esquema',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>linha</code>, um dicionário com os campos de uma requisição, e <code>esquema</code>, que leva cada
        coluna a uma regra: <code>('num', mínimo, máximo)</code> ou <code>('cat', conjunto de valores)</code>.
      </p>
      <ol>
        <li>
          Para cada coluna do esquema, na ordem dele, imprima a anomalia, se houver:
          <ul>
            <li><code>COLUNA: ausente</code>, se a chave falta na linha ou vale <code>None</code>;</li>
            <li>
              <code>COLUNA: V fora de [MIN, MAX]</code>, se o número está fora da faixa (o mínimo e o máximo são válidos);
            </li>
            <li><code>COLUNA: valor novo V</code>, se a categoria não está no conjunto.</li>
          </ul>
        </li>
        <li>Por último, imprima <code>anomalias: K</code>, com o número delas.</li>
      </ol>
      <p>Os números saem como o Python os escreve, sem formatação. Por exemplo:</p>
      ${codigo('idade: 91 fora de [18, 85]\ncanal: valor novo loja\nanomalias: 2')}
    `,
    setup: py`
      esquema = {
          'idade': ('num', 18, 85),
          'renda': ('num', 500, 50000),
          'canal': ('cat', {'agencia', 'app', 'web'}),
          'atrasos': ('num', 0, 12),
      }
    `,
    casos: [
      { setup: "linha = {'idade': 34, 'renda': 4200.0, 'canal': 'app', 'atrasos': 1}" },
      { setup: "linha = {'idade': 34, 'renda': 4.2, 'canal': 'parceiro', 'atrasos': None}" },
      { setup: "linha = {'idade': 12, 'canal': 'web', 'atrasos': 0}" },
    ],
    tolerancia: null,
    template: py`
      for coluna, regra in esquema.items():
          print(coluna, regra, linha.get(coluna))  # só para ver os dados: apague antes de enviar
    `,
    dica: 'linha.get(coluna) dá None quando a chave falta. Teste a ausência antes de olhar o tipo da regra, e com "is None": zero atrasos é um valor válido.',
    solucao: py`
      anomalias = []
      for coluna, regra in esquema.items():
          valor = linha.get(coluna)
          if valor is None:
              anomalias.append(f'{coluna}: ausente')
          elif regra[0] == 'num':
              _, minimo, maximo = regra
              if not minimo <= valor <= maximo:
                  anomalias.append(f'{coluna}: {valor} fora de [{minimo}, {maximo}]')
          elif valor not in regra[1]:
              anomalias.append(f'{coluna}: valor novo {valor}')

      for anomalia in anomalias:
          print(anomalia)
      print(f'anomalias: {len(anomalias)}')
    `,
  },
  {
    id: 'tst-02',
    titulo: 'A distância L∞ entre dois lotes',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>ref</code> e <code>lote</code>, dois dicionários que levam cada valor de uma coluna categórica à sua
        contagem, e o número <code>limiar</code>. Os totais são diferentes: compare as proporções de cada lado. Imprima:
      </p>
      <ol>
        <li>
          <code>VALOR: ref P% lote Q%</code>, com 1 casa decimal, para cada valor que aparece em algum dos dois, em ordem
          alfabética. O que falta de um lado vale 0 ali.
        </li>
        <li>
          <code>L-inf: D (em VALOR)</code>: a maior diferença absoluta entre as proporções, como fração e com 3 casas, e o valor
          em que ela ocorre. No empate, fica o primeiro em ordem alfabética.
        </li>
        <li><code>alarme</code>, se D é maior que <code>limiar</code>, ou <code>ok</code>.</li>
      </ol>
      <p>Por exemplo:</p>
      ${codigo('norte: ref 50.0% lote 25.0%\nsul: ref 50.0% lote 75.0%\nL-inf: 0.250 (em norte)\nalarme')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          ${CANAIS_DA_REFERENCIA}
          lote = {'agencia': 95, 'app': 260, 'web': 145}
          limiar = 0.08
        `,
      },
      {
        setup: py`
          ${CANAIS_DA_REFERENCIA}
          lote = {'agencia': 10, 'app': 450, 'web': 40}
          limiar = 0.08
        `,
      },
      {
        setup: py`
          ref = {'boleto': 300, 'cartao': 700}
          lote = {'cartao': 120, 'pix': 80}
          limiar = 0.1
        `,
      },
      {
        setup: py`
          ref = {'sul': 100, 'norte': 100}
          lote = {'sul': 30, 'norte': 10}
          limiar = 0.25
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(ref)
      print(lote)
      print(limiar)
    `,
    dica: 'Divida cada contagem pela soma do seu dicionário e percorra sorted(set(ref) | set(lote)). Só troque o máximo quando a diferença for estritamente maior: assim, o empate fica com o primeiro.',
    solucao: py`
      total_ref, total_lote = sum(ref.values()), sum(lote.values())
      maior, onde = -1, None
      for valor in sorted(set(ref) | set(lote)):
          p = ref.get(valor, 0) / total_ref
          q = lote.get(valor, 0) / total_lote
          print(f'{valor}: ref {p:.1%} lote {q:.1%}')
          if abs(p - q) > maior:
              maior, onde = abs(p - q), valor

      print(f'L-inf: {maior:.3f} (em {onde})')
      print('alarme' if maior > limiar else 'ok')
    `,
  },
  {
    id: 'tst-03',
    titulo: 'O teste de invariância',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>clientes</code>, uma lista de dicionários, e o modelo <code>prob(cliente)</code>, que devolve uma
        probabilidade. Existem também <code>coluna</code>, o campo que não deveria importar, <code>troca</code>, um dicionário
        que leva cada valor desse campo a outro, e a tolerância <code>tol</code>.
      </p>
      <p>
        Faça uma cópia de cada cliente com o valor trocado e meça quanto a probabilidade muda, em valor absoluto. Imprima:
      </p>
      <ol>
        <li><code>mudaram: K de N</code>, em que K conta os clientes com mudança maior que <code>tol</code>;</li>
        <li><code>maior mudança: X</code>, a maior entre todos os clientes, com 3 casas decimais;</li>
        <li><code>passa</code>, se K é 0, ou <code>falha</code>.</li>
      </ol>
    `,
    setup: SIGMOIDE,
    casos: [
      {
        setup: py`
          def prob(c):
              return sig(-2 + 0.8 * c['atrasos'] + 1.5 * c['divida'] / c['renda'] + 0.6 * (c['regiao'] == 'norte'))

          clientes = [
              {'atrasos': 0, 'divida': 1000, 'renda': 3000, 'regiao': 'norte'},
              {'atrasos': 2, 'divida': 5000, 'renda': 4000, 'regiao': 'sul'},
              {'atrasos': 1, 'divida': 200, 'renda': 9000, 'regiao': 'sul'},
          ]
          ${TROCA_DE_REGIAO}
        `,
      },
      {
        // A região quase não pesa: a mudança existe, mas fica dentro da tolerância.
        setup: py`
          def prob(c):
              return sig(-2 + 0.8 * c['atrasos'] + 1.5 * c['divida'] / c['renda'] + 0.001 * (c['regiao'] == 'norte'))

          clientes = [
              {'atrasos': 0, 'divida': 1000, 'renda': 3000, 'regiao': 'norte'},
              {'atrasos': 2, 'divida': 5000, 'renda': 4000, 'regiao': 'sul'},
          ]
          ${TROCA_DE_REGIAO}
        `,
      },
      {
        setup: py`
          def prob(c):
              return sig(-1 + 0.05 * c['nome'].endswith('a'))

          clientes = [{'nome': 'Ana'}, {'nome': 'Rui'}, {'nome': 'Bia'}, {'nome': 'Ivo'}]
          coluna = 'nome'
          troca = {'Ana': 'Rui', 'Rui': 'Ana', 'Bia': 'Ivo', 'Ivo': 'Bia'}
          tol = 0.005
        `,
      },
      {
        // A mudança é igual à tolerância, e não maior.
        setup: py`
          def prob(c):
              return 0.5 if c['regiao'] == 'norte' else 0.25

          clientes = [{'regiao': 'sul'}, {'regiao': 'norte'}]
          coluna = 'regiao'
          troca = {'norte': 'sul', 'sul': 'norte'}
          tol = 0.25
        `,
      },
    ],
    tolerancia: null,
    template: MOSTRAR_CLIENTES,
    dica: '{**cliente, coluna: troca[cliente[coluna]]} é uma cópia do cliente com o valor trocado. O original fica como estava.',
    solucao: py`
      mudancas = []
      for cliente in clientes:
          trocado = {**cliente, coluna: troca[cliente[coluna]]}
          mudancas.append(abs(prob(trocado) - prob(cliente)))

      mudaram = sum(m > tol for m in mudancas)
      print(f'mudaram: {mudaram} de {len(clientes)}')
      print(f'maior mudança: {max(mudancas):.3f}')
      print('falha' if mudaram else 'passa')
    `,
  },
  {
    id: 'tst-04',
    titulo: 'O teste direcional',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>clientes</code>, uma lista de dicionários, o modelo <code>prob(cliente)</code>, <code>coluna</code>,
        <code>passo</code> e <code>sentido</code>. O sentido é +1 se a probabilidade deve subir quando a coluna cresce, e −1
        se deve cair.
      </p>
      <p>
        Numa cópia de cada cliente, some <code>passo</code> à coluna. Há violação quando a probabilidade anda mais de 0,01
        para o lado errado. Ficar parada não é violação. Imprima:
      </p>
      <ol>
        <li>
          <code>cliente I: A -&gt; B</code> para cada violação, na ordem da lista. I é a posição do cliente, a partir de 0; A e B
          são as probabilidades antes e depois, com 3 casas decimais.
        </li>
        <li><code>violações: K de N</code>, em que N é o número de clientes.</li>
      </ol>
    `,
    setup: SIGMOIDE,
    casos: [
      {
        setup: py`
          def prob(c):
              return sig(-2 + 0.9 * c['atrasos'] - 1.2 * (c['atrasos'] == 3))

          clientes = [{'atrasos': a} for a in range(6)]
          coluna, passo, sentido = 'atrasos', 1, +1
        `,
      },
      {
        setup: py`
          def prob(c):
              return sig(1 - 0.0003 * c['renda'])

          clientes = [{'renda': r} for r in (1000, 3000, 8000)]
          coluna, passo, sentido = 'renda', 1000, -1
        `,
      },
      {
        // O último cliente anda para o lado errado, mas menos de 0,01.
        setup: py`
          def prob(c):
              if c['renda'] < 2000:
                  return 0.30
              if c['renda'] < 5000:
                  return 0.33
              return 0.12 if c['renda'] < 6500 else 0.125

          clientes = [{'renda': r} for r in (1500, 1800, 4500, 6000)]
          coluna, passo, sentido = 'renda', 500, -1
        `,
      },
    ],
    tolerancia: null,
    template: MOSTRAR_CLIENTES,
    dica: 'A cópia é {**cliente, coluna: cliente[coluna] + passo}. Uma só conta serve aos dois sentidos: sentido * (depois - antes) < -0.01.',
    solucao: py`
      violacoes = 0
      for i, cliente in enumerate(clientes):
          antes = prob(cliente)
          depois = prob({**cliente, coluna: cliente[coluna] + passo})
          if sentido * (depois - antes) < -0.01:
              violacoes += 1
              print(f'cliente {i}: {antes:.3f} -> {depois:.3f}')

      print(f'violações: {violacoes} de {len(clientes)}')
    `,
  },
  {
    id: 'tst-05',
    titulo: 'Fatia difícil ou piora de verdade',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o candidato a substituir o modelo de crédito ganhou na AUC geral. Antes do deploy, a suíte
        confere as fatias. O teste antigo comparava cada fatia com a AUC geral do candidato. O que muda se a comparação for com
        o modelo atual?
      </p>
      <p>
        Já existem <code>fatias</code>, uma lista de tuplas (nome, n, AUC do atual, AUC do novo), <code>geral_novo</code>, a AUC
        geral do candidato, e os limites <code>min_n</code>, <code>max_queda</code> e <code>max_piora</code>. Imprima:
      </p>
      <ol>
        <li>
          <code>NOME: absoluto A | contra o atual B</code>, para cada fatia, na ordem.
          <ul>
            <li>Se n é menor que <code>min_n</code>, A e B são <code>pouco dado</code>.</li>
            <li>
              Senão, A é <code>ruim</code> quando a AUC do novo é menor que <code>geral_novo - max_queda</code>, e
              <code>ok</code> quando não é.
            </li>
            <li>
              E B é <code>piorou</code> quando a AUC do novo é menor que a do atual menos <code>max_piora</code>, e
              <code>ok</code> quando não é.
            </li>
          </ul>
        </li>
        <li>
          <code>bloquear: NOMES</code>, com as fatias que pioraram, na ordem, separadas por vírgula e espaço. Se nenhuma
          piorou, <code>liberar</code>.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          fatias = [
              ('agencia', 619, 0.770, 0.766),
              ('app', 1461, 0.779, 0.784),
              ('renda baixa', 750, 0.762, 0.740),
              ('renda alta', 750, 0.724, 0.725),
              ('conta nova', 90, 0.80, 0.70),
          ]
          geral_novo = 0.776
          ${LIMITES_DAS_FATIAS}
        `,
      },
      {
        setup: py`
          fatias = [('norte', 4000, 0.81, 0.82), ('sul', 150, 0.79, 0.80)]
          geral_novo = 0.81
          ${LIMITES_DAS_FATIAS}
        `,
      },
      {
        setup: py`
          fatias = [('sul', 900, 0.79, 0.76), ('norte', 4000, 0.81, 0.78)]
          geral_novo = 0.78
          ${LIMITES_DAS_FATIAS}
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for fatia in fatias:
          print(fatia)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Calcule A e B separadamente. A regra do pouco dado é a mesma para os dois e vem antes das outras. Só B decide o bloqueio.',
    solucao: py`
      pioraram = []
      for nome, n, auc_atual, auc_novo in fatias:
          if n < min_n:
              absoluto = relativo = 'pouco dado'
          else:
              absoluto = 'ruim' if auc_novo < geral_novo - max_queda else 'ok'
              relativo = 'piorou' if auc_novo < auc_atual - max_piora else 'ok'
          if relativo == 'piorou':
              pioraram.append(nome)
          print(f'{nome}: absoluto {absoluto} | contra o atual {relativo}')

      print('bloquear: ' + ', '.join(pioraram) if pioraram else 'liberar')
    `,
  },
  {
    id: 'tst-06',
    titulo: 'O modelo aprendeu alguma coisa?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> depois de uma refatoração do pipeline, o modelo novo treinou sem erro, e a acurácia na
        validação é parecida com a do antigo. Mas alguém desconfia de que um passo desalinhou X e y.
      </p>
      <p>
        Já existem as listas <code>y</code>, com os rótulos da validação (0 ou 1), e <code>p</code>, com as probabilidades
        previstas, além de <code>taxa_treino</code>, a fração de positivos no treino, e <code>minimo</code>. Imprima seis
        linhas:
      </p>
      <ol>
        <li><code>acuracia: A%</code>, com 1 casa decimal, prevendo 1 quando a probabilidade passa de 0,5;</li>
        <li>
          <code>classe majoritaria: M%</code>, com 1 casa: a acurácia de prever sempre a classe mais comum de <code>y</code>;
        </li>
        <li><code>brier modelo: X</code>, a média de (p − y)², com 4 casas;</li>
        <li><code>brier trivial: Y</code>, a média de (taxa_treino − y)², com 4 casas;</li>
        <li><code>habilidade: H</code>, que é 1 − X ÷ Y, com 3 casas;</li>
        <li><code>suspeito: nao ganha do trivial</code>, se H é menor que <code>minimo</code>, ou <code>ok</code>.</li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          y = [0, 0, 1, 0, 0, 1, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0]
          p = [0.37, 0.29, 0.38, 0.35, 0.31, 0.36, 0.37, 0.34, 0.35, 0.35,
               0.29, 0.37, 0.29, 0.33, 0.35, 0.29, 0.32, 0.31, 0.29, 0.34]
          taxa_treino, minimo = 0.33, 0.05
        `,
      },
      {
        // Aqui a classe majoritária é a 1.
        setup: py`
          y = [1, 1, 0, 1, 1, 0, 1, 1, 1, 0, 1, 1, 0, 1, 1, 1, 0, 1, 1, 1]
          p = [0.62, 0.71, 0.26, 0.86, 0.76, 0.36, 0.78, 0.86, 0.79, 0.13,
               0.77, 0.87, 0.30, 0.66, 0.80, 0.76, 0.19, 0.85, 0.84, 0.63]
          taxa_treino, minimo = 0.67, 0.05
        `,
      },
      {
        // Uma probabilidade de 0,5 não passa de 0,5.
        setup: py`
          y = [0, 1, 0, 0]
          p = [0.5, 0.9, 0.5, 0.1]
          taxa_treino, minimo = 0.4, 0.05
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(len(y), sum(y), taxa_treino)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Com n rótulos, a classe majoritária acerta max(sum(y), n - sum(y)) / n. Os dois Briers são a mesma conta: no trivial, toda probabilidade é taxa_treino.',
    solucao: py`
      n = len(y)
      acuracia = sum((prob > 0.5) == rotulo for prob, rotulo in zip(p, y)) / n
      majoritaria = max(sum(y), n - sum(y)) / n
      brier_modelo = sum((prob - rotulo) ** 2 for prob, rotulo in zip(p, y)) / n
      brier_trivial = sum((taxa_treino - rotulo) ** 2 for rotulo in y) / n
      habilidade = 1 - brier_modelo / brier_trivial

      print(f'acuracia: {acuracia:.1%}')
      print(f'classe majoritaria: {majoritaria:.1%}')
      print(f'brier modelo: {brier_modelo:.4f}')
      print(f'brier trivial: {brier_trivial:.4f}')
      print(f'habilidade: {habilidade:.3f}')
      print('suspeito: nao ganha do trivial' if habilidade < minimo else 'ok')
    `,
  },
];
