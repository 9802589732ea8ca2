/*
 * Supplies a list of Python exercises on telling a real model change from noise and on being able
 * to redo a training run. Each entry pairs an HTML statement with Python fragments: case setups
 * that define the variables, a starting template and a reference solution that prints the lines
 * the statement asks for. The solutions read variables they never define, so an entry's own setup,
 * where it has one, and a case's setup must both take effect before the solution runs. Two Python
 * fragments shared by several cases sit above the list and are interpolated into the setups.
 * Expected output isn't stored beside the cases, so changing a case's numbers changes what its
 * solution prints.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * Heads every case of rep-05, so all of them measure against the same production run and the same
 * noise. Promotion needs a gain strictly above 2 × 0.003 = 0.006. In the first case r1 and r5
 * survive the filters, and r5 wins with 0.869 − 0.861 = +0.008, which promotes; in the second,
 * 0.864 gives only +0.003, which doesn't. Raising auc or ruido here can flip those verdicts. The
 * hash a1f3 is repeated by hand in the runs: change it here alone and every run is discarded for
 * "outros dados", since that reason is tested first.
 */
const PRODUCAO = py`
  producao = {'run': 'p1', 'dados': 'a1f3', 'commit': '9c2e', 'sementes': 5, 'auc': 0.861}
  ruido = 0.003
`;

/**
 * Heads every case of rep-06. The order of obrigatorios is the order of the "faltam" line,
 * whatever order the manifest uses: the second case prints hash_dados, commit, semente although
 * its dictionary puts commit first. A seed of 0 counts as filled in, because the solution compares
 * with None and the empty text instead of testing truthiness. With tol at 0.002, a refit of 0.8681
 * against 0.868 passes (+0.0001) and 0.861 fails (−0.007). The solution reads manifesto['auc']
 * directly, so a case that has a refeito must keep auc in its manifest, even when other fields are
 * missing.
 */
const EXIGENCIAS = py`
  obrigatorios = ['versao', 'hash_dados', 'commit', 'semente', 'sklearn', 'auc']
  tol = 0.002
`;

/**
 * The cases are picked to reach separate branches, so keep that coverage when editing numbers. In
 * rep-01 the same gain of 0.01 gives z ≈ 0.63 with 1000 examples and ≈ 2.80 with 20000, and the
 * drop of 0.08 convinces only through abs. In rep-02 identical lists give the interval [0, 0],
 * inconclusive because both comparisons are strict. In rep-03 K is 0: the rule depends on the id
 * alone, so new clients move nobody. In rep-04 the negative saldo needs abs in the threshold: its
 * mean goes from −25 to −25.5, a shift of 0.5 against 6.25.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'rep-01',
    titulo: 'O erro padrão de uma acurácia',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>acuracia</code>, a do modelo atual, <code>n</code>, o número de exemplos do teste, e
        <code>diferenca</code>, quanto o modelo novo acertou a mais. A acurácia e a diferença são frações: 0.01 é 1 ponto. Com
        p = <code>acuracia</code>, o erro padrão é √(p × (1 − p) ÷ n). Sem arredondar no meio das contas, imprima:
      </p>
      <ol>
        <li><code>erro padrao: &lt;E&gt; pontos</code>, com E = 100 × o erro padrão, com 2 casas;</li>
        <li>
          <code>faixa de 95%: &lt;A&gt;% a &lt;B&gt;%</code>, com p menos e mais 1,96 erro padrão, em porcentagem, com 1 casa;
        </li>
        <li><code>z da diferenca: &lt;Z&gt;</code>, com Z = diferenca ÷ (erro padrão × √2), com 2 casas;</li>
        <li><code>convence</code>, se |Z| &gt; 1,96, ou <code>cabe no ruido</code>. Uma piora também pode convencer.</li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo('erro padrao: 1.13 pontos\nfaixa de 95%: 82.8% a 87.2%\nz da diferenca: 0.63\ncabe no ruido')}
    `,
    setup: '',
    casos: [
      { setup: 'acuracia, n, diferenca = 0.85, 1000, 0.01' },
      { setup: 'acuracia, n, diferenca = 0.85, 20000, 0.01' },
      { setup: 'acuracia, n, diferenca = 0.6, 400, -0.08' },
    ],
    tolerancia: null,
    template: py`
      print(acuracia, n, diferenca)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'O erro padrão é math.sqrt(acuracia * (1 - acuracia) / n). Faça tudo em frações e só multiplique por 100 na hora de imprimir.',
    solucao: py`
      import math

      erro = math.sqrt(acuracia * (1 - acuracia) / n)
      z = diferenca / (erro * math.sqrt(2))
      print(f'erro padrao: {100 * erro:.2f} pontos')
      print(f'faixa de 95%: {100 * (acuracia - 1.96 * erro):.1f}% a {100 * (acuracia + 1.96 * erro):.1f}%')
      print(f'z da diferenca: {z:.2f}')
      print('convence' if abs(z) > 1.96 else 'cabe no ruido')
    `,
  },
  {
    id: 'rep-02',
    titulo: 'A melhora pareada',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        As listas <code>atual</code> e <code>novo</code> trazem a acurácia de dois modelos, em frações. A mesma posição é a
        mesma semente. Também existe <code>t</code>, o t de Student para esse número de sementes. O ganho de uma semente é o
        novo menos o atual. Imprima, com os números das duas primeiras linhas em pontos (× 100), com 2 casas e com sinal:
      </p>
      <ol>
        <li><code>ganho medio: &lt;G&gt; pontos</code>;</li>
        <li>
          <code>intervalo pareado: [&lt;A&gt;, &lt;B&gt;]</code>, a média menos e mais t × s ÷ √n, em que s é o desvio padrão
          amostral (com n − 1) dos n ganhos;
        </li>
        <li><code>sementes: &lt;S&gt; sobem, &lt;D&gt; descem</code>. Um ganho zero não conta em nenhum dos dois;</li>
        <li>
          <code>melhora confirmada</code>, se o intervalo inteiro está acima de zero; <code>piora confirmada</code>, se está
          abaixo; senão, <code>inconclusivo</code>.
        </li>
      </ol>
      <p>Um ganho médio nulo sai como <code>+0.00</code>. No primeiro caso, sai:</p>
      ${codigo('ganho medio: +1.03 pontos\nintervalo pareado: [+0.38, +1.68]\nsementes: 7 sobem, 1 descem\nmelhora confirmada')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          atual = [0.774, 0.778, 0.770, 0.776, 0.767, 0.772, 0.789, 0.787, 0.764, 0.763]
          novo = [0.782, 0.791, 0.790, 0.799, 0.787, 0.785, 0.787, 0.787, 0.764, 0.771]
          t = 2.262
        `,
      },
      {
        // As duas listas têm os mesmos valores: os ganhos se cancelam sem deixar um resto negativo, que sairia "-0.00".
        setup: py`
          atual = [0.78, 0.80, 0.79, 0.79, 0.78]
          novo = [0.79, 0.78, 0.80, 0.78, 0.79]
          t = 2.776
        `,
      },
      {
        setup: py`
          atual = [0.90, 0.91, 0.89, 0.92]
          novo = [0.87, 0.87, 0.86, 0.88]
          t = 3.182
        `,
      },
      {
        setup: py`
          atual = [0.81, 0.79, 0.80]
          novo = [0.81, 0.79, 0.80]
          t = 4.303
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for a, b in zip(atual, novo):
          print(a, b)
    `,
    dica: "Monte primeiro a lista dos ganhos. O desvio amostral é a raiz de sum((g - media) ** 2 for g in ganhos) / (n - 1). O formato f'{x:+.2f}' sempre mostra o sinal.",
    solucao: py`
      import math

      ganhos = [b - a for a, b in zip(atual, novo)]
      n = len(ganhos)
      media = sum(ganhos) / n
      desvio = math.sqrt(sum((g - media) ** 2 for g in ganhos) / (n - 1))
      margem = t * desvio / math.sqrt(n)
      baixo, alto = media - margem, media + margem

      print(f'ganho medio: {100 * media:+.2f} pontos')
      print(f'intervalo pareado: [{100 * baixo:+.2f}, {100 * alto:+.2f}]')
      print(f'sementes: {sum(g > 0 for g in ganhos)} sobem, {sum(g < 0 for g in ganhos)} descem')
      if baixo > 0:
          print('melhora confirmada')
      elif alto < 0:
          print('piora confirmada')
      else:
          print('inconclusivo')
    `,
  },
  {
    id: 'rep-03',
    titulo: 'O split por hash do id',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem as listas de inteiros <code>ids</code>, os clientes de hoje, e <code>novos</code>, os que chegaram depois,
        além de <code>frac</code>, a fração de teste. O <code>hashlib</code> está importado. Um id vai para o teste quando
        <code>int(hashlib.md5(str(id).encode()).hexdigest(), 16) % 100</code> é menor que <code>frac * 100</code>. Imprima:
      </p>
      <ol>
        <li>
          <code>hoje: &lt;T&gt; no teste de &lt;N&gt; (&lt;P&gt;%)</code>: dos N clientes de <code>ids</code>, T estão no
          teste, e P é essa porcentagem, com 1 casa;
        </li>
        <li>
          <code>com os novos: &lt;T&gt; no teste de &lt;N&gt; (&lt;P&gt;%)</code>: o mesmo, para as duas listas juntas;
        </li>
        <li>
          <code>do teste de hoje, mudaram de lado: &lt;K&gt;</code>: quantos ids do primeiro teste não estão no segundo.
        </li>
      </ol>
      <p>Antes de rodar, tente prever o K.</p>
    `,
    setup: 'import hashlib',
    casos: [
      {
        setup: py`
          ids = list(range(1000, 1500))
          novos = list(range(1500, 1600))
          frac = 0.2
        `,
      },
      {
        setup: py`
          ids = [7 * k + 3 for k in range(300)]
          novos = [7 * k + 3 for k in range(300, 420)]
          frac = 0.1
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(len(ids), len(novos), frac)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Escreva a regra uma vez só, numa função, e guarde cada teste num set. Os ids que mudaram de lado são a diferença entre os dois: antes - depois.',
    solucao: py`
      def no_teste(id_cliente):
          return int(hashlib.md5(str(id_cliente).encode()).hexdigest(), 16) % 100 < frac * 100

      todos = ids + novos
      antes = {i for i in ids if no_teste(i)}
      depois = {i for i in todos if no_teste(i)}
      for quando, teste, base in [('hoje', antes, ids), ('com os novos', depois, todos)]:
          print(f'{quando}: {len(teste)} no teste de {len(base)} ({100 * len(teste) / len(base):.1f}%)')
      print(f'do teste de hoje, mudaram de lado: {len(antes - depois)}')
    `,
  },
  {
    id: 'rep-04',
    titulo: 'O que mudou nos dados',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Os dicionários <code>v1</code> e <code>v2</code> são duas versões de uma tabela: do nome de cada coluna para a lista
        dos valores dela. Uma coluna mudou se a média <em>ou</em> a mediana se afastou mais que <code>tol</code> × |valor em
        <code>v1</code>|. O numpy já está importado como <code>np</code>. Imprima:
      </p>
      <ol>
        <li>
          para cada coluna de <code>v1</code>, em ordem alfabética, uma destas linhas:
          <ul>
            <li><code>&lt;coluna&gt;: sumiu</code>, se ela não está em <code>v2</code>;</li>
            <li>
              <code>&lt;coluna&gt;: media &lt;A&gt; -&gt; &lt;B&gt;, mediana &lt;C&gt; -&gt; &lt;D&gt;</code>, se mudou, com os
              valores de <code>v1</code> antes da seta e os de <code>v2</code> depois, com 2 casas;
            </li>
            <li><code>&lt;coluna&gt;: ok</code>, se não mudou;</li>
          </ul>
        </li>
        <li>
          depois, <code>&lt;coluna&gt;: nova</code> para cada coluna que só existe em <code>v2</code>, também em ordem
          alfabética.
        </li>
      </ol>
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          v1 = {'renda': [3000, 3500, 4000, 5000], 'idade': [25, 34, 41, 58], 'atrasos': [0, 0, 0, 2]}
          v2 = {'renda': [3.0, 3.5, 4.0, 4.9], 'idade': [26, 36, 42, 59], 'atrasos': [0, 0, 0, 2], 'canal': [1, 2, 1, 3]}
          tol = 0.25
        `,
      },
      {
        setup: py`
          v1 = {'valor': [10, 12, 11, 13], 'parcelas': [1, 3, 2, 6]}
          v2 = {'valor': [10, 12, 30, 13]}
          tol = 0.25
        `,
      },
      {
        // Só a mediana dos atrasos muda, e o saldo é negativo. As colunas novas não vêm em ordem alfabética.
        setup: py`
          v1 = {'saldo': [-40, -20, -30, -10], 'atrasos': [0, 0, 0, 2]}
          v2 = {'uf': [1, 2, 1, 2], 'saldo': [-42, -20, -30, -10], 'canal': [1, 2, 1, 3], 'atrasos': [0, 0, 1, 1]}
          tol = 0.25
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(sorted(v1))
      print(sorted(v2))
    `,
    dica: 'O teste é abs(depois - antes) > tol * abs(antes), uma vez com np.mean e outra com np.median. Não divida pelo valor antigo: ele pode ser zero.',
    solucao: py`
      def mudou(antes, depois):
          return abs(depois - antes) > tol * abs(antes)

      for coluna in sorted(v1):
          if coluna not in v2:
              print(f'{coluna}: sumiu')
              continue
          media1, media2 = np.mean(v1[coluna]), np.mean(v2[coluna])
          mediana1, mediana2 = np.median(v1[coluna]), np.median(v2[coluna])
          if mudou(media1, media2) or mudou(mediana1, mediana2):
              print(f'{coluna}: media {media1:.2f} -> {media2:.2f}, mediana {mediana1:.2f} -> {mediana2:.2f}')
          else:
              print(f'{coluna}: ok')

      for coluna in sorted(set(v2) - set(v1)):
          print(f'{coluna}: nova')
    `,
  },
  {
    id: 'rep-05',
    titulo: 'O melhor run comparável',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a equipe de modelagem quer promover o run de maior AUC do mês. Cabe a você conferir se ele
        é comparável com o que está em produção e se o ganho passa do ruído.
      </p>
      <p>
        Já existem <code>runs</code>, uma lista de dicionários com <code>run</code> (o nome), <code>dados</code> (o hash da
        validação), <code>commit</code>, <code>sementes</code> (quantas foram usadas) e <code>auc</code> (a média delas);
        <code>producao</code>, um dicionário com as mesmas chaves; e <code>ruido</code>, o desvio padrão da AUC entre sementes.
        Imprima:
      </p>
      <ol>
        <li>
          para cada run, na ordem da lista, <code>&lt;run&gt;: descartado (&lt;motivo&gt;)</code>, com o primeiro motivo que
          valer: <code>outros dados</code>, se o hash não é o da produção; <code>sem commit</code>, se o commit é vazio ou
          <code>None</code>; <code>uma semente so</code>, se há menos de 3 sementes. Se nenhum vale,
          <code>&lt;run&gt;: auc &lt;X&gt;</code>, com 3 casas;
        </li>
        <li>
          <code>melhor comparavel: &lt;run&gt;</code>, o de maior AUC entre os que ficaram (no empate, o primeiro). Se nenhum
          ficou, <code>nenhum run comparavel</code> e mais nada;
        </li>
        <li>
          <code>ganho sobre producao: &lt;G&gt;</code>, a AUC dele menos a da produção, com 3 casas e com sinal, como em
          <code>+0.012</code>;
        </li>
        <li>
          <code>promover</code>, se G é maior que 2 × <code>ruido</code>, ou <code>nao promover (ganho dentro do ruido)</code>.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          ${PRODUCAO}
          runs = [
              {'run': 'r1', 'dados': 'a1f3', 'commit': '4b7d', 'sementes': 5, 'auc': 0.866},
              {'run': 'r2', 'dados': '77c0', 'commit': '4b7d', 'sementes': 5, 'auc': 0.902},
              {'run': 'r3', 'dados': 'a1f3', 'commit': '', 'sementes': 5, 'auc': 0.871},
              {'run': 'r4', 'dados': 'a1f3', 'commit': 'e5a0', 'sementes': 1, 'auc': 0.874},
              {'run': 'r5', 'dados': 'a1f3', 'commit': 'e5a0', 'sementes': 3, 'auc': 0.869},
          ]
        `,
      },
      {
        setup: py`
          ${PRODUCAO}
          runs = [{'run': 'r1', 'dados': 'a1f3', 'commit': '4b7d', 'sementes': 5, 'auc': 0.864}]
        `,
      },
      {
        setup: py`
          ${PRODUCAO}
          runs = [{'run': 'r1', 'dados': 'ffff', 'commit': None, 'sementes': 1, 'auc': 0.915}]
        `,
      },
      {
        setup: py`
          ${PRODUCAO}
          runs = [
              {'run': 'r1', 'dados': 'a1f3', 'commit': None, 'sementes': 5, 'auc': 0.880},
              {'run': 'r2', 'dados': 'a1f3', 'commit': 'e5a0', 'sementes': 2, 'auc': 0.875},
              {'run': 'r3', 'dados': 'a1f3', 'commit': '4b7d', 'sementes': 5, 'auc': 0.870},
              {'run': 'r4', 'dados': 'a1f3', 'commit': 'e5a0', 'sementes': 3, 'auc': 0.870},
          ]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for r in runs:
          print(r['run'], r['auc'])  # só para ver os dados: apague antes de enviar
    `,
    dica: "Escreva uma função que devolve o primeiro problema de um run, ou None. Guarde os que passam numa lista e, se ela não ficou vazia, use max(lista, key=lambda r: r['auc']).",
    solucao: py`
      def problema(r):
          if r['dados'] != producao['dados']:
              return 'outros dados'
          if not r['commit']:
              return 'sem commit'
          if r['sementes'] < 3:
              return 'uma semente so'
          return None

      comparaveis = []
      for r in runs:
          motivo = problema(r)
          if motivo:
              print(f"{r['run']}: descartado ({motivo})")
          else:
              print(f"{r['run']}: auc {r['auc']:.3f}")
              comparaveis.append(r)

      if comparaveis:
          melhor = max(comparaveis, key=lambda r: r['auc'])
          ganho = melhor['auc'] - producao['auc']
          print(f"melhor comparavel: {melhor['run']}")
          print(f'ganho sobre producao: {ganho:+.3f}')
          print('promover' if ganho > 2 * ruido else 'nao promover (ganho dentro do ruido)')
      else:
          print('nenhum run comparavel')
    `,
  },
  {
    id: 'rep-06',
    titulo: 'Reproduzir o modelo da auditoria',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma auditoria pede que você refaça o modelo que estava em produção em março e explique uma
        decisão dele. O primeiro passo é abrir o manifesto e ver se ele basta.
      </p>
      <p>
        Já existem o dicionário <code>manifesto</code>; a lista <code>obrigatorios</code>, com os campos que ele deve ter;
        <code>refeito</code>, um dicionário com o <code>hash_dados</code> e a <code>auc</code> do novo treino, ou
        <code>None</code> se ninguém conseguiu treinar; e a tolerância <code>tol</code>. Um campo falta se está ausente, é
        <code>None</code> ou é o texto vazio. O número 0 é um valor como outro qualquer. Imprima:
      </p>
      <ol>
        <li>
          <code>faltam: &lt;a, b&gt;</code>, com os campos na ordem de <code>obrigatorios</code>, separados por vírgula e
          espaço, ou <code>manifesto completo</code>;
        </li>
        <li>
          se <code>refeito</code> é <code>None</code>, <code>nao foi possivel retreinar</code>, e pule para o último item.
          Senão, <code>dados: iguais</code> ou <code>dados: diferentes</code>, comparando os dois <code>hash_dados</code> (um
          ausente vale <code>None</code>);
        </li>
        <li>
          <code>auc: manifesto &lt;X&gt;, refeito &lt;Y&gt;, diferenca &lt;D&gt;</code>, com 3 casas. D é a AUC refeita menos
          a do manifesto, com sinal, como em <code>+0.004</code>;
        </li>
        <li>
          <code>reproduzido</code>, se nada falta, o treino foi refeito, os dados são iguais e |D| ≤ <code>tol</code>; senão,
          <code>nao reproduzido</code>.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          ${EXIGENCIAS}
          manifesto = {'versao': 'risco-v3', 'hash_dados': 'a1f3', 'commit': '4b7d', 'semente': 42,
                       'sklearn': '1.4.2', 'auc': 0.868}
          refeito = {'hash_dados': 'a1f3', 'auc': 0.8681}
        `,
      },
      {
        setup: py`
          ${EXIGENCIAS}
          manifesto = {'versao': 'risco-v2', 'commit': None, 'hash_dados': '', 'sklearn': '1.3.0', 'auc': 0.851}
          refeito = {'hash_dados': '9e9e', 'auc': 0.842}
        `,
      },
      {
        setup: py`
          ${EXIGENCIAS}
          manifesto = {'versao': 'risco-v1', 'hash_dados': '5d21', 'commit': '07fa', 'semente': 0,
                       'sklearn': '1.2.2', 'auc': 0.839}
          refeito = None
        `,
      },
      ...[
        { manifesto: "'semente': 42, 'sklearn': '1.4.2'", refeito: "'hash_dados': 'a1f3', 'auc': 0.861" },
        { manifesto: "'semente': 42, 'sklearn': '1.4.2'", refeito: "'hash_dados': '77c0', 'auc': 0.8681" },
        { manifesto: "'semente': 42", refeito: "'hash_dados': 'a1f3', 'auc': 0.8681" },
      ].map(({ manifesto, refeito }) => ({
        setup: py`
          ${EXIGENCIAS}
          manifesto = {'versao': 'risco-v3', 'hash_dados': 'a1f3', 'commit': '4b7d', 'auc': 0.868, ${manifesto}}
          refeito = {${refeito}}
        `,
      })),
    ],
    tolerancia: null,
    template: py`
      print(manifesto)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Um campo falta quando manifesto.get(campo) in (None, \'\'). Um simples "if not valor" está errado: ele recusaria a semente 0, que é válida.',
    solucao: py`
      faltam = [campo for campo in obrigatorios if manifesto.get(campo) in (None, '')]
      print('faltam: ' + ', '.join(faltam) if faltam else 'manifesto completo')

      if refeito is None:
          print('nao foi possivel retreinar')
          reproduzido = False
      else:
          iguais = refeito['hash_dados'] == manifesto.get('hash_dados')
          diferenca = refeito['auc'] - manifesto['auc']
          print('dados: iguais' if iguais else 'dados: diferentes')
          print(f"auc: manifesto {manifesto['auc']:.3f}, refeito {refeito['auc']:.3f}, diferenca {diferenca:+.3f}")
          reproduzido = not faltam and iguais and abs(diferenca) <= tol

      print('reproduzido' if reproduzido else 'nao reproduzido')
    `,
  },
];
