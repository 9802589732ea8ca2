/*
 * Holds six Python exercises as plain data, from counting a model's source systems to choosing an
 * exploration rate by cost. In each one, the cases assign Python variables, and the template and
 * the solution read those same names and print the result. Nothing in TypeScript links these
 * strings, so renaming a variable such as `limiar_pct` means changing the statement, the setups,
 * the template, the hint and the solution together. The sample output in each statement comes from
 * data other than the cases, but its labels, separators and decimals have to match what the
 * solution's `print` calls produce.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * Many case values sit on a boundary, so changing one can stop a rule being exercised. In
 * `div-02`, `legado_2` equals the cutoff 0.001 and leaves, yet `bureau` stays in use through
 * `score`. In `div-03`, percentile counts of 3 and 1 are unstable, 3 and 2 stable, and 1 and 3
 * need `abs`. In `div-04`, `d` starts True but is fixed at False over the last five days. In the
 * last case of `div-06`, k is 3 and both options cost 1152000 (144 × 1600 + 2304 × 400, and 36 ×
 * 1600 + 2736 × 400); `min` keeps the first inserted, 0.2.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'div-01',
    titulo: 'O custo das fontes',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O dicionário <code>fontes</code> diz de que sistema vem cada feature da empresa. A lista <code>colunas</code> tem só
        as que o modelo usa, e <code>quebra_mes</code> é a chance de um sistema quebrar num mês. Imprima três linhas:
      </p>
      <ol>
        <li>os sistemas de que o modelo depende, sem repetição, em ordem alfabética e separados por vírgula e espaço;</li>
        <li>os incidentes esperados por ano, 12 × número de sistemas × <code>quebra_mes</code>, com 2 casas decimais;</li>
        <li>
          a chance de um ano sem incidente, (1 − <code>quebra_mes</code>) elevado a 12 × número de sistemas, em porcentagem
          com 1 casa.
        </li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('sistemas: cartoes, receita\nincidentes por ano: 0.48\nano sem incidente: 61.6%')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          fontes = {'nota_antiga': 'legado2', 'renda': 'cadastro', 'idade': 'cadastro',
                    'score': 'bureau', 'consultas': 'bureau', 'segmento': 'legado'}
          colunas = ['nota_antiga', 'renda', 'idade', 'score', 'segmento']
          quebra_mes = 0.03
        `,
      },
      {
        setup: py`
          fontes = {'a': 's1', 'b': 's2', 'c': 's1'}
          colunas = ['a', 'c']
          quebra_mes = 0.05
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for coluna in colunas:
          print(coluna, fontes[coluna])  # só para ver os dados: apague antes de enviar
    `,
    dica: "Um set com os sistemas das colunas tira as repetições, e sorted os põe em ordem. Para imprimir, ', '.join(sistemas).",
    solucao: py`
      sistemas = sorted({fontes[coluna] for coluna in colunas})
      chances = 12 * len(sistemas)
      print('sistemas:', ', '.join(sistemas))
      print(f'incidentes por ano: {chances * quebra_mes:.2f}')
      print(f'ano sem incidente: {100 * (1 - quebra_mes) ** chances:.1f}%')
    `,
  },
  {
    id: 'div-02',
    titulo: 'Quem fica e quem sai',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O dicionário <code>contribuicao</code> diz quanto a AUC cai sem cada feature, e <code>fontes</code>, de que sistema
        ela vem. Fica no modelo quem contribui com mais que <code>corte</code>; quem empata com o corte sai. Imprima três
        linhas, com os nomes separados por vírgula e espaço:
      </p>
      <ol>
        <li>as features que ficam, da maior contribuição para a menor (no empate, vale a ordem do dicionário);</li>
        <li>as que saem, em ordem alfabética, ou a palavra <code>nenhuma</code>;</li>
        <li>
          os sistemas que deixam de ser usados, em ordem alfabética, ou a palavra <code>nenhum</code>. Um sistema só é
          dispensado se nenhuma das features que ficam vem dele.
        </li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('ficam: renda, idade\nsaem: cep, signo\nsistemas que deixam de ser usados: correios')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          contribuicao = {'score': 0.028, 'uso': 0.027, 'legado_2': 0.001,
                          'consultas': 0.0037, 'legado_1': -0.0001, 'renda': 0.0047}
          corte = 0.001
          fontes = {'score': 'bureau', 'uso': 'cartoes', 'legado_2': 'bureau',
                    'consultas': 'bureau', 'legado_1': 'legado', 'renda': 'cadastro'}
        `,
      },
      {
        setup: py`
          contribuicao = {'b': 0.0005, 'c': 0.02, 'a': 0.02}
          corte = 0.0001
          fontes = {'a': 's1', 'b': 's2', 'c': 's1'}
        `,
      },
      {
        setup: py`
          contribuicao = {'renda': 0.02, 'cnpj': 0.0, 'nota_antiga': 0.0001, 'consultas': 0.0002, 'uso': 0.0003}
          corte = 0.001
          fontes = {'renda': 'cadastro', 'cnpj': 'receita', 'nota_antiga': 'legado', 'consultas': 'bureau',
                    'uso': 'cartoes'}
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for feature, valor in contribuicao.items():
          print(feature, valor, fontes[feature])  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Os sistemas dispensados são uma diferença de conjuntos: os das features que saem menos os das que ficam. O sorted mantém os empatados na ordem em que vieram.',
    solucao: py`
      ficam = sorted((f for f in contribuicao if contribuicao[f] > corte), key=contribuicao.get, reverse=True)
      saem = sorted(f for f in contribuicao if f not in ficam)
      dispensados = sorted({fontes[f] for f in saem} - {fontes[f] for f in ficam})

      print('ficam:', ', '.join(ficam))
      print('saem:', ', '.join(saem) or 'nenhuma')
      print('sistemas que deixam de ser usados:', ', '.join(dispensados) or 'nenhum')
    `,
  },
  {
    id: 'div-03',
    titulo: 'O contrato em percentil',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Outra equipe oferece um produto aos clientes de risco baixo, e o modelo vai mudar de versão. As listas
        <code>ref_v1</code> e <code>ref_v2</code> trazem os escores de cada versão numa amostra de referência.
        <code>novos_v1</code> e <code>novos_v2</code> trazem os escores dos mesmos clientes novos em cada uma. Os cortes são
        <code>limiar_cru</code> e <code>limiar_pct</code>.
      </p>
      <p>
        O percentil de um escore é a fração, de 0 a 1, dos escores de referência <em>da mesma versão</em> que são estritamente
        menores que ele. Imprima:
      </p>
      <ol>
        <li>quantos clientes novos têm escore menor que <code>limiar_cru</code>, em cada versão;</li>
        <li>quantos têm percentil menor que <code>limiar_pct</code>, em cada versão;</li>
        <li>
          <code>contrato estavel</code>, se as duas contagens por percentil diferem em no máximo 1, ou
          <code>contrato instavel</code>.
        </li>
      </ol>
      <p>Com outros dados, de 10 clientes novos, sairia:</p>
      ${codigo('cru: 6 de 10 na v1, 1 na v2\npercentil: 4 de 10 na v1, 3 na v2\ncontrato estavel')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          ref_v1 = [0.12, 0.02, 0.30, 0.05, 0.45, 0.07, 0.20, 0.09]
          ref_v2 = [0.35, 0.08, 0.63, 0.17, 0.77, 0.23, 0.50, 0.28]
          novos_v1 = [0.08, 0.35, 0.03, 0.10, 0.07]
          novos_v2 = [0.26, 0.68, 0.11, 0.31, 0.23]
          limiar_cru = 0.10
          limiar_pct = 0.30
        `,
      },
      {
        setup: py`
          ref_v1 = [0.1, 0.2, 0.3, 0.4]
          ref_v2 = [0.1, 0.2, 0.3, 0.4]
          novos_v1 = [0.05, 0.12, 0.15, 0.25]
          novos_v2 = [0.35, 0.25, 0.28, 0.15]
          limiar_cru = 0.2
          limiar_pct = 0.5
        `,
      },
      {
        setup: py`
          ref_v1 = [0.1, 0.2, 0.3, 0.4]
          ref_v2 = [0.1, 0.2, 0.3, 0.4]
          novos_v1 = [0.05, 0.12, 0.15, 0.25]
          novos_v2 = [0.35, 0.12, 0.28, 0.15]
          limiar_cru = 0.2
          limiar_pct = 0.5
        `,
      },
      {
        setup: py`
          ref_v1 = [0.1, 0.2, 0.3, 0.4]
          ref_v2 = [0.1, 0.2, 0.3, 0.4]
          novos_v1 = [0.35, 0.25, 0.28, 0.15]
          novos_v2 = [0.05, 0.12, 0.15, 0.25]
          limiar_cru = 0.2
          limiar_pct = 0.5
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(len(novos_v1), len(novos_v2))  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Uma só função percentil(escore, ref) serve às duas versões: sum(r < escore for r in ref) conta os menores.',
    solucao: py`
      def percentil(escore, ref):
          return sum(r < escore for r in ref) / len(ref)

      def ofertas(novos, ref):
          pelo_cru = sum(escore < limiar_cru for escore in novos)
          pelo_percentil = sum(percentil(escore, ref) < limiar_pct for escore in novos)
          return pelo_cru, pelo_percentil

      cru_v1, pct_v1 = ofertas(novos_v1, ref_v1)
      cru_v2, pct_v2 = ofertas(novos_v2, ref_v2)
      n = len(novos_v1)
      print(f'cru: {cru_v1} de {n} na v1, {cru_v2} na v2')
      print(f'percentil: {pct_v1} de {n} na v1, {pct_v2} na v2')
      print('contrato estavel' if abs(pct_v1 - pct_v2) <= 1 else 'contrato instavel')
    `,
  },
  {
    id: 'div-04',
    titulo: 'Flags mortas',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>historico</code> tem um dicionário por dia, do mais antigo ao mais recente, com o valor de cada flag.
        Uma flag está morta se teve um só valor nos últimos <code>dias</code> dias. Siga a ordem das chaves do primeiro dia e
        imprima:
      </p>
      <ol>
        <li>as flags mortas, separadas por vírgula e espaço, ou <code>mortas: nenhuma</code>;</li>
        <li>para cada morta, uma linha que começa com dois espaços e diz o valor dela nesses últimos dias;</li>
        <li>o número de combinações com todas as flags e só com as vivas. Com k flags, são 2 elevado a k.</li>
      </ol>
      <p>Com outros dados, de cinco flags, sairia:</p>
      ${codigo('mortas: cache, debug\n  cache fixa em True\n  debug fixa em False\ncombinacoes: 32 antes, 8 depois')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          historico = [{'a': True, 'b': False, 'c': dia % 2 == 0, 'd': dia < 2} for dia in range(8)]
          dias = 5
        `,
      },
      {
        setup: py`
          historico = [{'x': dia % 3 == 0, 'y': True} for dia in range(6)]
          dias = 6
        `,
      },
      {
        setup: py`
          historico = [{'x': dia % 3 == 0, 'y': dia % 2 == 0} for dia in range(6)]
          dias = 6
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for dia in historico[-dias:]:
          print(dia)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Junte num set os valores de uma flag na janela: ele tem tamanho 1 quando a flag está morta. O valor fixo é o da janela, que pode não ser o do primeiro dia.',
    solucao: py`
      janela = historico[-dias:]
      flags = list(historico[0])
      mortas = [flag for flag in flags if len({dia[flag] for dia in janela}) == 1]

      print('mortas:', ', '.join(mortas) or 'nenhuma')
      for flag in mortas:
          print(f'  {flag} fixa em {janela[-1][flag]}')
      print(f'combinacoes: {2 ** len(flags)} antes, {2 ** (len(flags) - len(mortas))} depois')
    `,
  },
  {
    id: 'div-05',
    titulo: 'Quem usa o score?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a próxima versão do modelo muda a escala do escore, e a equipe quer saber quem será
        afetado. <code>acessos</code> é o log da API, uma lista de tuplas (serviço, campo), com repetições.
        <code>registro</code> é um dicionário com a lista dos campos que cada serviço declarou usar; quem não está nele não
        declarou nada. <code>muda</code> é a lista dos campos que a versão nova altera.
      </p>
      <p>Imprima três linhas. Nas duas primeiras, separe os itens por vírgula e espaço; se não há nenhum, escreva <code>nenhum</code>.</p>
      <ol>
        <li>
          Os acessos não declarados, aqueles em que o serviço lê um campo que não declarou. Cada par aparece uma vez, em
          ordem alfabética de serviço e depois de campo.
        </li>
        <li>
          Os serviços afetados, que leem algum campo de <code>muda</code>, tenham declarado ou não. Sem repetição e em ordem
          alfabética.
        </li>
        <li>
          <code>bloquear deploy</code>, se algum acesso não declarado lê um campo de <code>muda</code>, ou
          <code>avisar e seguir</code>.
        </li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('nao declarados: app (versao), painel (score)\nafetados: painel, risco\nbloquear deploy')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          acessos = [('credito', 'decisao'), ('marketing', 'score'), ('cobranca', 'percentil'),
                     ('credito', 'versao'), ('marketing', 'score')]
          registro = {'credito': ['decisao', 'versao'], 'cobranca': ['percentil']}
          muda = ['score']
        `,
      },
      {
        setup: py`
          acessos = [('credito', 'decisao'), ('cobranca', 'percentil')]
          registro = {'credito': ['decisao', 'percentil'], 'cobranca': ['percentil']}
          muda = ['percentil']
        `,
      },
      {
        setup: py`
          acessos = [('app', 'decisao')]
          registro = {'app': ['decisao']}
          muda = ['score']
        `,
      },
      {
        setup: py`
          acessos = [('risco', 'versao'), ('painel', 'versao'), ('app', 'versao'), ('app', 'decisao'),
                     ('risco', 'score'), ('painel', 'score'), ('credito', 'score'), ('cobranca', 'score')]
          registro = {'risco': ['score'], 'painel': ['score'], 'credito': ['score'], 'cobranca': ['score']}
          muda = ['score']
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for servico, campo in acessos:
          print(servico, campo, servico in registro and campo in registro[servico])
    `,
    dica: 'sorted(set(acessos)) tira os pares repetidos e os ordena. registro.get(servico, []) dá uma lista vazia para quem nunca se registrou.',
    solucao: py`
      pares = sorted(set(acessos))
      nao_declarados = [(servico, campo) for servico, campo in pares if campo not in registro.get(servico, [])]
      afetados = sorted({servico for servico, campo in pares if campo in muda})

      print('nao declarados:', ', '.join(f'{servico} ({campo})' for servico, campo in nao_declarados) or 'nenhum')
      print('afetados:', ', '.join(afetados) or 'nenhum')
      print('bloquear deploy' if any(campo in muda for _, campo in nao_declarados) else 'avisar e seguir')
    `,
  },
  {
    id: 'div-06',
    titulo: 'Quanto custa aprender',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o modelo recusa todos os autônomos, porque um histórico que pesa <code>peso_hist</code>
        clientes põe a taxa de calote deles em <code>crenca</code>. A equipe suspeita que a taxa de hoje seja
        <code>real</code>. Chegam <code>n</code> autônomos por ciclo, e eles só voltam a ser aprovados quando a crença fica
        abaixo de <code>limiar</code>. Falta escolher a exploração ε entre as frações da lista <code>opcoes</code>. Cada
        calote custa <code>perda</code> reais, e cada bom pagador recusado, <code>margem</code>.
      </p>
      <p>
        A cada ciclo, ε × n candidatos são aprovados por sorteio, e cada um pesa 1 ÷ ε no treino. Em média, depois de k
        ciclos, a crença é:
      </p>
      ${codigo('(peso_hist * crenca + k * n * real) / (peso_hist + k * n)')}
      <p>
        Ache o primeiro k, de 1 a 50, em que ela é estritamente menor que <code>limiar</code>; ele sempre existe. Depois
        imprima, com ε em porcentagem e 1 casa decimal:
      </p>
      <ol>
        <li>
          para cada ε, na ordem de <code>opcoes</code>, uma linha com k, os calotes dos explorados, k × ε × n ×
          <code>real</code>, e os bons recusados, k × n × (1 − ε) × (1 − <code>real</code>). Arredonde os dois com
          <code>round</code>;
        </li>
        <li>
          a opção mais barata (no empate, a primeira) e o custo dela, um inteiro sem separadores. O custo é calotes ×
          <code>perda</code> + bons recusados × <code>margem</code>, com as contagens já arredondadas.
        </li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo(py`
        e=2.5%: corrige no ciclo 4, calotes dos explorados 25, bons recusados 2925
        e=10.0%: corrige no ciclo 4, calotes dos explorados 100, bons recusados 2700
        mais barata: e=2.5% (R$ 635000)
      `)}
      <p>
        A conta só olha a média. Na prática, um ε muito pequeno apoia a crença em poucos rótulos, e ela oscila. O laboratório
        mostra isso.
      </p>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          crenca, real, limiar = 0.75, 0.2, 0.3
          n, peso_hist = 1200, 600
          opcoes = [0.01, 0.05, 0.2]
          perda, margem = 3000, 400
        `,
      },
      {
        setup: py`
          crenca, real, limiar = 0.5, 0.1, 0.2
          n, peso_hist = 500, 2000
          opcoes = [0.02, 0.1]
          perda, margem = 1000, 300
        `,
      },
      {
        setup: py`
          crenca, real, limiar = 0.75, 0.2, 0.3
          n, peso_hist = 1200, 600
          opcoes = [0.2, 0.05]
          perda, margem = 1600, 400
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for e in opcoes:
          print(f'e={100 * e:.1f}%')
    `,
    dica: 'Calcule k uma vez só: em média, ele não depende de ε, porque o peso 1 ÷ ε compensa o sorteio. O que ε muda é o custo e o ruído.',
    solucao: py`
      def crenca_depois(k):
          return (peso_hist * crenca + k * n * real) / (peso_hist + k * n)

      k = next(k for k in range(1, 51) if crenca_depois(k) < limiar)

      custos = {}
      for e in opcoes:
          calotes = round(k * e * n * real)
          bons = round(k * n * (1 - e) * (1 - real))
          custos[e] = round(calotes * perda + bons * margem)
          print(f'e={100 * e:.1f}%: corrige no ciclo {k}, calotes dos explorados {calotes}, bons recusados {bons}')

      melhor = min(custos, key=custos.get)
      print(f'mais barata: e={100 * melhor:.1f}% (R$ {custos[melhor]})')
    `,
  },
];
