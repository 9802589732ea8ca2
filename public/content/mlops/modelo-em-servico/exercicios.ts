/*
 * Holds the Python exercises of the lesson on serving a model, as plain data with no logic beyond
 * one `map` that builds a list of cases. In each entry, `setup` and the case's own `setup` define
 * the variables that the statement names, and `template` and `solucao` read those variables and
 * print. The statement, the cases and the solution therefore form one contract: renaming a
 * variable or changing a print format in one of them means changing the others. The sample outputs
 * inside the statements are typed by hand and must follow what `solucao` prints.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * In `srv-01`, the cases cover the edges of `ceil`. A load of 4.8 at target 0.8 needs 6 replicas;
 * 0.45 at 0.45 needs exactly one, which leads to the "nao existe" line. The third has a load of
 * 22.5 and a target of 0.605: 37 replicas would sit at 60.8%, just above the target, so the answer
 * is 38, and rounding to nearest would fail. The fourth has no traffic, and `max(1, ...)` keeps
 * the replica count from being zero and then dividing the load.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'srv-01',
    titulo: 'Quantas réplicas',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        No pico chegam <code>taxa</code> requisições por segundo, e cada uma ocupa uma réplica por <code>servico_ms</code>
        milissegundos, em média. A carga, em réplicas ocupadas, é <code>taxa * servico_ms / 1000</code>. A utilização é a carga
        dividida pelo número de réplicas.
      </p>
      <p>
        Ache o menor número de réplicas, no mínimo 1, com que a utilização não passa de <code>alvo</code> (uma fração, como
        0.8). Imprima a carga com 2 casas, as réplicas, a utilização e a utilização com uma réplica a menos, as duas em
        porcentagem com 1 casa. Com 120 por segundo, 40 ms e alvo 0.8, sai:
      </p>
      ${codigo(py`
        carga: 4.80 replicas ocupadas
        replicas: 6
        utilizacao: 80.0%
        com uma a menos: 96.0%
      `)}
      <p>Se uma réplica basta, a última linha é <code>com uma a menos: nao existe</code>.</p>
    `,
    setup: '',
    casos: [
      { setup: 'taxa, servico_ms, alvo = 120, 40, 0.8' },
      { setup: 'taxa, servico_ms, alvo = 15, 30, 0.45' },
      { setup: 'taxa, servico_ms, alvo = 900, 25, 0.605' },
      { setup: 'taxa, servico_ms, alvo = 0, 40, 0.8' },
    ],
    tolerancia: null,
    template: py`
      print(taxa, servico_ms, alvo)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Importe math: as réplicas são math.ceil(carga / alvo), e nunca menos de 1.',
    solucao: py`
      import math

      carga = taxa * servico_ms / 1000
      replicas = max(1, math.ceil(carga / alvo))
      print(f'carga: {carga:.2f} replicas ocupadas')
      print(f'replicas: {replicas}')
      print(f'utilizacao: {100 * carga / replicas:.1f}%')
      if replicas == 1:
          print('com uma a menos: nao existe')
      else:
          print(f'com uma a menos: {100 * carga / (replicas - 1):.1f}%')
    `,
  },
  {
    id: 'srv-02',
    titulo: 'O tamanho do lote para a vazão',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma chamada ao modelo com b itens leva <code>fixo_ms + b * item_ms</code> milissegundos. Fazendo uma chamada atrás da
        outra, a vazão do servidor é b ÷ tempo da chamada × 1000 requisições por segundo. Ele precisa aguentar
        <code>meta</code> por segundo. Imprima:
      </p>
      <ol>
        <li>para cada tamanho de <code>lotes</code>, em ordem, o tempo da chamada com 1 casa e a vazão sem casas;</li>
        <li>
          o primeiro tamanho da lista com vazão maior ou igual à meta ou, se não houver,
          <code>nenhum lote aguenta a meta</code>;
        </li>
        <li>o teto de que a vazão se aproxima com lotes enormes, <code>1000 / item_ms</code>, sem casas.</li>
      </ol>
      <p>Com 8 ms fixos, 0,5 ms por item, os lotes 1 e 10 e a meta 300, sairia:</p>
      ${codigo(py`
        lote 1: chamada de 8.5 ms, vazao 118 por segundo
        lote 10: chamada de 13.0 ms, vazao 769 por segundo
        menor lote que aguenta a meta: 10
        teto de vazao: 2000 por segundo
      `)}
    `,
    setup: '',
    casos: [
      { setup: 'fixo_ms, item_ms, lotes, meta = 8.0, 0.5, [1, 2, 4, 8, 16, 32], 400' },
      { setup: 'fixo_ms, item_ms, lotes, meta = 30.0, 2.0, [1, 4, 16, 64], 450' },
      { setup: 'fixo_ms, item_ms, lotes, meta = 2.0, 0.1, [1, 10, 100], 200' },
    ],
    tolerancia: null,
    template: py`
      for b in lotes:
          print(b)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'O custo fixo se dilui quando b cresce. Guarde o primeiro b que alcança a meta, mas não saia do laço: todos os tamanhos são impressos.',
    solucao: py`
      menor = None
      for b in lotes:
          tempo = fixo_ms + b * item_ms
          vazao = b / tempo * 1000
          print(f'lote {b}: chamada de {tempo:.1f} ms, vazao {vazao:.0f} por segundo')
          if menor is None and vazao >= meta:
              menor = b

      if menor is None:
          print('nenhum lote aguenta a meta')
      else:
          print(f'menor lote que aguenta a meta: {menor}')
      print(f'teto de vazao: {1000 / item_ms:.0f} por segundo')
    `,
  },
  {
    id: 'srv-03',
    titulo: 'O contrato, campo a campo',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O dicionário <code>esquema</code> leva cada campo ao par <code>(minimo, maximo)</code>, e <code>reqs</code> é uma
        lista de dicionários. Ache o <strong>primeiro</strong> problema de cada requisição, em três passadas:
      </p>
      <ol>
        <li>pelos campos do esquema, na ordem dele: um campo ausente dá <code>faltando &lt;campo&gt;</code>;</li>
        <li>
          pelas chaves da requisição, em ordem alfabética: uma que não está no esquema dá
          <code>desconhecido &lt;campo&gt;</code>;
        </li>
        <li>
          de novo pelos campos do esquema, um de cada vez. Um booleano, um valor que <code>float</code> não converte (como <code>None</code> e
          <code>'3.000,00'</code>) ou um que vira um número não finito (como <code>'nan'</code>) dá
          <code>nao numerico &lt;campo&gt;</code>. Um número fora da faixa dá <code>fora da faixa &lt;campo&gt;</code>. As
          pontas da faixa valem, e o texto <code>'3000'</code> também.
        </li>
      </ol>
      <p>Imprima uma linha por requisição, com a posição contada de 0, e depois o total. Por exemplo:</p>
      ${codigo(py`
        0: ok
        1: 422 faltando renda
        2: 422 fora da faixa idade
        aceitas: 1 de 3
      `)}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          esquema = {'renda': (0, 1e6), 'idade': (18, 100), 'atrasos': (0, 50)}
          reqs = [
              {'renda': 4200.0, 'idade': 18, 'atrasos': 0},
              {'renda': '3000', 'idade': 100, 'atrasos': 2},
              {'renda': 'nan', 'idade': 41, 'atrasos': 1},
              {'idade': 29, 'atrasos': 0, 'salario': 2800.0},
              {'atrasos': '1,5', 'renda': 5100.0, 'idade': 999},
              {'renda': -1, 'idade': 37, 'atrasos': 0, 'zona': 'sul', 'uf': 'PE'},
              {'renda': 3900.0, 'idade': True, 'atrasos': 0},
          ]
        `,
      },
      {
        setup: py`
          esquema = {'valor': (0.01, 50000), 'parcelas': (1, 24)}
          reqs = [
              {'valor': 250.0, 'parcelas': 0},
              {'valor': None, 'parcelas': 3},
              {'valor': 99.9, 'parcelas': 12},
          ]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for i, req in enumerate(reqs):
          print(i, req)  # só para ver os dados: apague antes de enviar
    `,
    dica: "Teste isinstance(valor, bool) antes de converter, porque float(True) é 1.0. None levanta TypeError, '3.000,00' levanta ValueError, e 'nan' só math.isfinite pega.",
    solucao: py`
      import math

      def problema(req):
          for campo in esquema:
              if campo not in req:
                  return f'faltando {campo}'
          for campo in sorted(req):
              if campo not in esquema:
                  return f'desconhecido {campo}'
          for campo, (minimo, maximo) in esquema.items():
              try:
                  valor = float(req[campo])
              except (TypeError, ValueError, OverflowError):
                  return f'nao numerico {campo}'
              if isinstance(req[campo], bool) or not math.isfinite(valor):
                  return f'nao numerico {campo}'
              if not minimo <= valor <= maximo:
                  return f'fora da faixa {campo}'
          return None

      problemas = [problema(req) for req in reqs]
      for i, motivo in enumerate(problemas):
          print(f'{i}: 422 {motivo}' if motivo else f'{i}: ok')
      print(f'aceitas: {problemas.count(None)} de {len(reqs)}')
    `,
  },
  {
    id: 'srv-04',
    titulo: 'Lote ou na hora',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A base tem <code>clientes</code> pessoas, e a fração <code>frac_visita</code> consulta o serviço a cada dia. O lote
        prevê a base inteira, todo dia, a <code>custo_lote</code> dólares por mil previsões. O serviço na hora prevê só as
        visitas, a <code>custo_hora</code> por mil. Na fração <code>frac_muda</code> das visitas, os dados mudaram depois do
        último lote.
      </p>
      <p>
        Imprima as previsões por dia, o custo de um mês de 30 dias (2 casas), quantas visitas por dia o lote responde com dado
        velho e a recomendação. Arredonde as contagens com <code>round</code>. Recomende <code>lote</code> se ele for
        estritamente mais barato <strong>e</strong> <code>frac_muda</code> for menor que 0.05; senão, <code>na hora</code>. No
        primeiro caso, sai:
      </p>
      ${codigo(py`
        previsoes por dia: lote=100000 na_hora=4000
        custo por mes: lote=US$ 60.00 na_hora=US$ 12.00
        respostas com dado velho no lote por dia: 508
        recomendacao: na hora
      `)}
    `,
    setup: '',
    casos: [
      '100000, 0.04, 0.02, 0.10, 0.127',
      '50000, 0.6, 0.02, 0.10, 0.02',
      '2000000, 0.01, 0.01, 0.08, 0.01',
      '50000, 0.6, 0.02, 0.10, 0.05',
      '40000, 0.5, 0.25, 0.5, 0.02',
    ].map((valores) => ({ setup: `clientes, frac_visita, custo_lote, custo_hora, frac_muda = ${valores}` })),
    tolerancia: null,
    template: py`
      print(clientes, frac_visita)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'O lote prevê a base inteira todo dia; o serviço, só quem visita. O custo do mês é previsões / 1000 * preço * 30.',
    solucao: py`
      visitas = clientes * frac_visita
      na_hora = round(visitas)
      mes_lote = clientes / 1000 * custo_lote * 30
      mes_hora = na_hora / 1000 * custo_hora * 30

      print(f'previsoes por dia: lote={clientes} na_hora={na_hora}')
      print(f'custo por mes: lote=US$ {mes_lote:.2f} na_hora=US$ {mes_hora:.2f}')
      print(f'respostas com dado velho no lote por dia: {round(visitas * frac_muda)}')
      print('recomendacao:', 'lote' if mes_lote < mes_hora and frac_muda < 0.05 else 'na hora')
    `,
  },
  {
    id: 'srv-05',
    titulo: 'Escolher o timeout',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o checkout de uma loja consulta o modelo de risco, e umas poucas chamadas demoram quase um
        segundo. A equipe vai pôr um timeout: a chamada que leva <strong>mais</strong> de T ms é abandonada em T, e uma regra
        simples responde na hora. A lista <code>latencias</code> traz 5.000 chamadas, em ms, e o numpy já está importado como
        <code>np</code>.
      </p>
      <p>Imprima o p99 sem timeout, com <code>np.percentile</code>. Depois, para cada T de <code>candidatos</code>, em ordem:</p>
      <ul>
        <li>a reserva, que é a fração das chamadas respondidas pela regra;</li>
        <li>o acerto, reserva × <code>acerto_regra</code> + (1 − reserva) × <code>acerto_modelo</code>;</li>
        <li>o p99 de todas as latências, cortadas em T.</li>
      </ul>
      <p>
        Escolha o <strong>maior</strong> T com p99 de no máximo <code>sla_p99</code> e com perda
        (<code>acerto_modelo</code> − acerto) de no máximo <code>perda_max</code>. Os acertos e a perda são frações. Imprima as
        porcentagens com 1 casa e os tempos sem casas. Com outros dados, sairia:
      </p>
      ${codigo(py`
        sem timeout: p99=780 ms
        100 ms: reserva=12.0% acerto=84.2% p99=100 ms
        250 ms: reserva=2.0% acerto=85.7% p99=250 ms
        escolhido: 250 ms
      `)}
      <p>Se nenhum T serve, a última linha é <code>nenhum timeout atende</code>.</p>
    `,
    setup: py`
      import numpy as np

      _r = np.random.RandomState(4)
      _base = _r.lognormal(np.log(60), 0.35, 5000)
      _lenta = _r.rand(5000) < 0.03
      latencias = np.where(_lenta, _base * _r.uniform(4, 20, 5000), _base).tolist()
    `,
    casos: [
      {
        setup: py`
          candidatos = [80, 100, 150, 200, 300, 500]
          sla_p99, acerto_modelo, acerto_regra, perda_max = 300, 0.86, 0.71, 0.005
        `,
      },
      {
        setup: py`
          candidatos = [100, 200]
          sla_p99, acerto_modelo, acerto_regra, perda_max = 150, 0.86, 0.71, 0.002
        `,
      },
      {
        setup: py`
          latencias = [60] * 4800 + [200] * 140 + [900] * 60
          candidatos = [100, 200, 400]
          sla_p99, acerto_modelo, acerto_regra, perda_max = 200, 0.8, 0.7, 0.002
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(len(latencias), max(latencias))  # só para ver os dados: apague antes de enviar
    `,
    dica: 'np.minimum(latencias, T) corta as latências, e o p99 nunca passa de T. Dos timeouts que cumprem os dois limites, o maior é o que menos usa a regra.',
    solucao: py`
      lat = np.array(latencias)
      print(f'sem timeout: p99={np.percentile(lat, 99):.0f} ms')

      atendem = []
      for T in candidatos:
          reserva = np.mean(lat > T)
          acerto = reserva * acerto_regra + (1 - reserva) * acerto_modelo
          p99 = np.percentile(np.minimum(lat, T), 99)
          print(f'{T} ms: reserva={100 * reserva:.1f}% acerto={100 * acerto:.1f}% p99={p99:.0f} ms')
          if p99 <= sla_p99 and acerto_modelo - acerto <= perda_max:
              atendem.append(T)

      print(f'escolhido: {max(atendem)} ms' if atendem else 'nenhum timeout atende')
    `,
  },
  {
    id: 'srv-06',
    titulo: 'O esquema mudou sem avisar',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> saiu uma versão nova do aplicativo, e as previsões ficaram estranhas. Você tem o esquema
        salvo com o modelo, <code>treino</code>, que leva cada campo ao nome do seu tipo (<code>'float'</code>,
        <code>'int'</code> ou <code>'str'</code>), e a lista <code>reqs</code> das últimas requisições. Uma requisição pode ter
        vários problemas:
      </p>
      <ul>
        <li><code>faltando</code>: um campo do treino não veio;</li>
        <li>
          <code>tipo</code>: veio, mas <code>type(valor).__name__</code> é outro. A única exceção é um <code>int</code> onde se
          esperava <code>float</code>, que vale;
        </li>
        <li><code>novo</code>: veio um campo que o treino não tinha.</li>
      </ul>
      <p>
        Conte as requisições de cada par (campo, problema) e imprima os pares que ocorreram, em ordem alfabética de campo e
        depois de problema. Em seguida, quantas não têm problema nenhum. Feche com <code>alerta: o esquema mudou</code>, se
        alguma contagem passa de 10% das requisições (10% exatos não bastam), ou com <code>sem alerta</code>. Por exemplo:
      </p>
      ${codigo(py`
        cep: novo em 4 de 8
        renda: faltando em 1 de 8
        renda: tipo em 2 de 8
        requisicoes sem nenhum problema: 3 de 8
        alerta: o esquema mudou
      `)}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          treino = {'renda': 'float', 'idade': 'int', 'uf': 'str'}
          reqs = [
              {'renda': 4200.0, 'idade': 35, 'uf': 'SP'},
              {'renda': 3000, 'idade': 28, 'uf': 'BA'},
              {'renda': '3000', 'idade': 44, 'uf': 'RS', 'canal': 'app'},
              {'renda': 2750.5, 'idade': 61, 'canal': 'app'},
              {'renda': 6100.0, 'idade': 52.0, 'uf': 'MG', 'canal': 'site'},
          ]
        `,
      },
      {
        setup: py`
          treino = {'valor': 'float', 'parcelas': 'int'}
          reqs = [{'valor': 99.9, 'parcelas': 3} for _ in range(19)] + [{'valor': 99.9}]
        `,
      },
      {
        setup: py`
          treino = {'valor': 'float', 'parcelas': 'int'}
          reqs = [{'valor': 99.9, 'parcelas': 3} for _ in range(9)] + [{'valor': True, 'parcelas': 3}]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for req in reqs:
          print(sorted(req))
    `,
    dica: 'Conte num dicionário cuja chave é a tupla (campo, problema): sorted(contagem.items()) já sai na ordem pedida.',
    solucao: py`
      from collections import Counter

      def problemas(req):
          achados = []
          for campo, esperado in treino.items():
              if campo not in req:
                  achados.append((campo, 'faltando'))
                  continue
              tipo = type(req[campo]).__name__
              if tipo != esperado and (tipo, esperado) != ('int', 'float'):
                  achados.append((campo, 'tipo'))
          return achados + [(campo, 'novo') for campo in req if campo not in treino]

      n = len(reqs)
      por_requisicao = [problemas(req) for req in reqs]
      contagem = Counter(par for achados in por_requisicao for par in achados)
      for (campo, problema), k in sorted(contagem.items()):
          print(f'{campo}: {problema} em {k} de {n}')
      print(f'requisicoes sem nenhum problema: {por_requisicao.count([])} de {n}')
      print('alerta: o esquema mudou' if any(10 * k > n for k in contagem.values()) else 'sem alerta')
    `,
  },
];
