/*
 * Holds the Python exercises of a lesson on pipelines: step order and cache, a metric gate,
 * retraining cadence, a data gate and a model gate. Within an exercise the parts are tied by
 * variable names: each case's setup assigns the data that the statement describes, and both the
 * template and the solution read it without defining it. Where a case needs helpers, as with phi
 * in pip-03, the exercise-level setup supplies them and the cases bring only numbers. The
 * solutions answer by printing, so the wording and order of the lines matter as much as the
 * values.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * The sample output in each statement is what the solution prints for the first case, so changing
 * that case, the solution or the wording means redoing the sample. The later cases hold the edges:
 * in pip-01 the third runs extrair and fim, then stops with a, b, c waiting on each other. In
 * pip-04, k=2 costs 500 + 1500 and k=3 costs 1000 + 1000; min over (total, k) picks 2, which
 * equals the first option only while opcoes ascends. In pip-02, ordem must list dependencies
 * before dependents. The 1e-9 slack in pip-05 and pip-06 keeps exact-limit cases passing.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'pip-01',
    titulo: 'A ordem dos passos',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O dicionário <code>deps</code> leva cada passo de um pipeline à lista dos passos de que ele depende. Um passo está pronto
        quando ainda não rodou e todas as suas dependências já rodaram. A cada volta, rode um só: o primeiro dos prontos em ordem
        alfabética.
      </p>
      <p>Se todos rodarem, imprima a ordem. No primeiro caso, sai:</p>
      ${codigo('ordem: extrair -> features -> treinar -> avaliar -> relatorio')}
      <p>Se sobrarem passos e nenhum estiver pronto, imprima apenas os que sobraram, em ordem alfabética:</p>
      ${codigo('ciclo entre: x, y')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          deps = {'treinar': ['features'], 'features': ['extrair'], 'extrair': [],
                  'avaliar': ['treinar', 'features'], 'relatorio': ['avaliar']}
        `,
      },
      { setup: "deps = {'d': [], 'a': [], 'c': ['a', 'b'], 'b': ['a']}" },
      { setup: "deps = {'extrair': [], 'c': ['b'], 'a': ['c'], 'b': ['a'], 'fim': ['extrair']}" },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for passo, dependencias in deps.items():
          print(passo, 'depende de', dependencias)
    `,
    dica: 'Guarde os passos já feitos e, a cada volta, monte a lista ordenada dos prontos. Se ela vier vazia, pare.',
    solucao: py`
      feitos = []
      while True:
          faltam = sorted(passo for passo in deps if passo not in feitos)
          prontos = [passo for passo in faltam if all(d in feitos for d in deps[passo])]
          if not prontos:
              break
          feitos.append(prontos[0])

      if faltam:
          print('ciclo entre:', ', '.join(faltam))
      else:
          print('ordem:', ' -> '.join(feitos))
    `,
  },
  {
    id: 'pip-02',
    titulo: 'O que o cache refaz',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>deps</code>, o dicionário de cada passo para a lista das suas dependências, <code>ordem</code>, a lista
        dos passos na ordem de execução, e <code>mudou</code>, o conjunto dos passos cujo código ou parâmetro mudou.
      </p>
      <p>
        Um passo é refeito se mudou ou se alguma dependência dele foi refeita. Os outros saem do cache. Imprima os refeitos, na
        ordem de execução, e quantos passos foram reaproveitados. No primeiro caso, sai:
      </p>
      ${codigo('refazer: treinar, avaliar\nreaproveitados: 4 de 6')}
      <p>Se não há o que refazer, a primeira linha é <code>refazer: nada</code>.</p>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          deps = {'extrair': [], 'validar': ['extrair'], 'features': ['validar'], 'dividir': ['features'],
                  'treinar': ['dividir'], 'avaliar': ['treinar', 'dividir']}
          ordem = ['extrair', 'validar', 'features', 'dividir', 'treinar', 'avaliar']
          mudou = {'treinar'}
        `,
      },
      {
        setup: py`
          deps = {'extrair': [], 'features': ['extrair'], 'dividir': ['features'], 'relatorio': ['extrair'],
                  'treinar': ['dividir'], 'avaliar': ['treinar', 'dividir']}
          ordem = ['extrair', 'features', 'dividir', 'relatorio', 'treinar', 'avaliar']
          mudou = {'features'}
        `,
      },
      {
        setup: py`
          deps = {'a': [], 'b': [], 'c': ['a'], 'd': ['b']}
          ordem = ['a', 'b', 'c', 'd']
          mudou = set()
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print('ordem:', ordem)
      print('mudou:', sorted(mudou))
    `,
    dica: 'Percorra ordem guardando os refeitos: quando chega a vez de um passo, você já sabe o destino de todas as dependências dele.',
    solucao: py`
      refeitos = []
      for passo in ordem:
          if passo in mudou or any(d in refeitos for d in deps[passo]):
              refeitos.append(passo)

      print('refazer:', ', '.join(refeitos) or 'nada')
      print(f'reaproveitados: {len(ordem) - len(refeitos)} de {len(ordem)}')
    `,
  },
  {
    id: 'pip-03',
    titulo: 'Quantas vezes o portão falha à toa',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A métrica que o CI mede segue uma normal, com média na métrica real do modelo e desvio padrão <code>dp</code>. A métrica
        real do campeão é <code>campeao</code>. Há dois portões:
      </p>
      <ul>
        <li>o <strong>absoluto</strong> aprova se uma única medição é pelo menos <code>limiar</code>;</li>
        <li>
          o <strong>relativo</strong> aprova se a média de <code>k</code> medições independentes é pelo menos
          <code>campeao - tolerancia</code>.
        </li>
      </ul>
      <p>
        Calcule, sem simular, a chance de cada um reprovar um candidato idêntico ao campeão. Depois, a de aprovar um candidato de
        métrica real <code>campeao - 0.01</code>. Já existem o módulo <code>math</code> e <code>phi(z)</code>, a chance de uma
        normal padrão ficar abaixo de z. Imprima as porcentagens com 1 casa decimal. No primeiro caso, sai:
      </p>
      ${codigo('absoluto reprova: 30.9%\nrelativo reprova: 1.5%\nabsoluto aprova pior: 2.3%\nrelativo aprova pior: 1.5%')}
    `,
    setup: py`
      import math
      def phi(z): return 0.5 * (1 + math.erf(z / math.sqrt(2)))
    `,
    casos: [
      { setup: 'campeao, dp, limiar, tolerancia, k = 0.862, 0.004, 0.860, 0.005, 3' },
      { setup: 'campeao, dp, limiar, tolerancia, k = 0.90, 0.01, 0.88, 0.01, 5' },
    ],
    tolerancia: null,
    template: py`
      print('campeao:', campeao, 'dp:', dp, 'limiar:', limiar)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Com métrica real r, o absoluto reprova com chance phi((limiar - r) / dp), e o relativo, com phi((campeao - tolerancia - r) / (dp / math.sqrt(k))).',
    solucao: py`
      def absoluto_reprova(real):
          return phi((limiar - real) / dp)

      def relativo_reprova(real):
          return phi((campeao - tolerancia - real) / (dp / math.sqrt(k)))

      pior = campeao - 0.01
      print(f'absoluto reprova: {absoluto_reprova(campeao):.1%}')
      print(f'relativo reprova: {relativo_reprova(campeao):.1%}')
      print(f'absoluto aprova pior: {1 - absoluto_reprova(pior):.1%}')
      print(f'relativo aprova pior: {1 - relativo_reprova(pior):.1%}')
    `,
  },
  {
    id: 'pip-04',
    titulo: 'De quanto em quanto retreinar',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Sem retreino, um modelo perde <code>perda_mes</code> pontos de acurácia por mês. Cada ponto vale <code>valor_ponto</code>
        reais por mês, e um retreino custa <code>custo</code>. Quem retreina a cada k meses usa um modelo atrasado, em média,
        (k − 1) ÷ 2 meses, e divide o custo do retreino por k meses.
      </p>
      <p>
        Para cada k da lista <code>opcoes</code>, imprima a perda mensal, o custo mensal do retreino e a soma dos dois. Arredonde
        só ao imprimir, sem casas decimais. Por fim, diga o k de menor soma; no empate, o que vem primeiro. No primeiro caso, as
        duas primeiras linhas e a última são:
      </p>
      ${codigo(
        'k=1: perda R$ 0 + retreino R$ 3000 = R$ 3000 por mes\nk=2: perda R$ 500 + retreino R$ 1500 = R$ 2000 por mes\nmelhor: retreinar a cada 2 mes(es)',
      )}
    `,
    setup: '',
    casos: [
      { setup: 'perda_mes, valor_ponto, custo, opcoes = 1.0, 1000, 3000, [1, 2, 3, 4, 6, 12]' },
      { setup: 'perda_mes, valor_ponto, custo, opcoes = 1.0, 1000, 500, [1, 2, 3, 4, 6, 12]' },
      { setup: 'perda_mes, valor_ponto, custo, opcoes = 0.2, 1000, 3000, [1, 3, 6, 12]' },
    ],
    tolerancia: null,
    template: py`
      for k in opcoes:
          print(f'k={k}')
    `,
    dica: 'Guarde os pares (total, k) e tire o mínimo: no empate dos totais, fica o menor k.',
    solucao: py`
      totais = []
      for k in opcoes:
          perda = (k - 1) / 2 * perda_mes * valor_ponto
          retreino = custo / k
          totais.append((perda + retreino, k))
          print(f'k={k}: perda R$ {perda:.0f} + retreino R$ {retreino:.0f} = R$ {perda + retreino:.0f} por mes')

      _, melhor = min(totais)
      print(f'melhor: retreinar a cada {melhor} mes(es)')
    `,
  },
  {
    id: 'pip-05',
    titulo: 'O lote que não pode entrar no treino',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma financeira retreina o modelo de crédito com os lotes que chegam todo dia. No mês passado,
        um lote veio sem a coluna de renda, e ninguém viu. Você vai escrever o portão dos dados.
      </p>
      <p>
        O dicionário <code>referencia</code> tem <code>'positivos'</code> (a fração esperada), <code>'colunas'</code> (a lista
        das esperadas) e <code>'max_nulos'</code>. Cada item de <code>lotes</code> é um dicionário com <code>'dia'</code>,
        <code>'colunas'</code> (as que vieram), <code>'nulos'</code> (um dicionário de coluna para fração de nulos, que pode não
        ter todas) e <code>'positivos'</code>. Os motivos para barrar um lote são estes, nesta ordem:
      </p>
      <ol>
        <li><code>faltam colunas: a, b</code>: as colunas da referência que não vieram, em ordem alfabética, num motivo só;</li>
        <li>
          <code>nulos em c</code>: um motivo para cada coluna da referência com mais nulos que <code>max_nulos</code>, em ordem
          alfabética. Colunas a mais não contam;
        </li>
        <li>
          <code>positivos 21%</code>: a fração do lote, sem casas decimais, se ela está a mais de <code>tol</code> da esperada,
          para cima ou para baixo. Uma distância igual a <code>tol</code> passa: compare com <code>tol + 1e-9</code>, porque no computador
          <code>0.5 - 0.42</code> dá um pouco mais que 0,08.
        </li>
      </ol>
      <p>Imprima uma linha por lote, com os motivos separados por <code>; </code>, e a contagem. No primeiro caso, sai:</p>
      ${codigo(
        'dia 1: ok\ndia 2: barrado (positivos 21%)\ndia 3: barrado (faltam colunas: renda; nulos em atrasos; nulos em idade)\ndia 4: ok\nlotes para o treino: 2 de 4',
      )}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          referencia = {'positivos': 0.1, 'colunas': ['idade', 'renda', 'atrasos'], 'max_nulos': 0.05}
          tol = 0.03
          lotes = [
              {'dia': 1, 'colunas': ['idade', 'renda', 'atrasos'], 'nulos': {'renda': 0.01}, 'positivos': 0.09},
              {'dia': 2, 'colunas': ['idade', 'renda', 'atrasos'], 'nulos': {}, 'positivos': 0.21},
              {'dia': 3, 'colunas': ['idade', 'atrasos'], 'nulos': {'idade': 0.3, 'atrasos': 0.08}, 'positivos': 0.11},
              {'dia': 4, 'colunas': ['idade', 'renda', 'atrasos', 'canal'], 'nulos': {'canal': 0.9}, 'positivos': 0.12},
          ]
        `,
      },
      {
        setup: py`
          referencia = {'positivos': 0.5, 'colunas': ['valor'], 'max_nulos': 0.0}
          tol = 0.08
          lotes = [
              {'dia': 7, 'colunas': ['valor'], 'nulos': {'valor': 0.0}, 'positivos': 0.42},
              {'dia': 8, 'colunas': [], 'nulos': {}, 'positivos': 0.0},
          ]
        `,
      },
      {
        setup: py`
          referencia = {'positivos': 0.5, 'colunas': ['valor', 'parcelas'], 'max_nulos': 0.1}
          tol = 0.08
          lotes = [
              {'dia': 1, 'colunas': [], 'nulos': {}, 'positivos': 0.51},
              {'dia': 2, 'colunas': ['parcelas', 'valor'], 'nulos': {'valor': 0.1}, 'positivos': 0.58},
          ]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for lote in lotes:
          print('dia', lote['dia'], 'positivos', lote['positivos'])  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Junte os motivos de cada lote numa lista. Coluna fora da referência não é problema, nem quando vem cheia de nulos.',
    solucao: py`
      def motivos(lote):
          esperadas = sorted(referencia['colunas'])
          faltam = [c for c in esperadas if c not in lote['colunas']]
          achados = ['faltam colunas: ' + ', '.join(faltam)] if faltam else []
          achados += [f'nulos em {c}' for c in esperadas if lote['nulos'].get(c, 0) > referencia['max_nulos']]
          if abs(lote['positivos'] - referencia['positivos']) > tol + 1e-9:
              achados.append(f"positivos {lote['positivos']:.0%}")
          return achados

      aceitos = 0
      for lote in lotes:
          problemas = motivos(lote)
          if problemas:
              print(f"dia {lote['dia']}: barrado ({'; '.join(problemas)})")
          else:
              print(f"dia {lote['dia']}: ok")
              aceitos += 1
      print(f'lotes para o treino: {aceitos} de {len(lotes)}')
    `,
  },
  {
    id: 'pip-06',
    titulo: 'Campeão ou desafiante',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma loja publicou um modelo que acertava mais no geral, e só depois viu que ele tinha piorado
        para quem compra pelo aplicativo. Agora, o portão do modelo também olha cada segmento.
      </p>
      <p>
        As listas <code>campeao</code> e <code>desafiante</code> têm 1 para acerto e 0 para erro, nos mesmos exemplos. A lista
        <code>segmentos</code> diz o segmento de cada um. Imprima as taxas de acerto, com 1 casa decimal, no geral e em cada
        segmento, em ordem alfabética. A última linha é a primeira decisão que couber:
      </p>
      <ol>
        <li><code>manter: ganho abaixo da margem</code>, se o ganho geral do desafiante é menor que <code>margem</code>;</li>
        <li>
          <code>manter: piora no segmento S</code>, se em algum segmento o acerto cai mais que <code>max_queda_segmento</code>. S
          é o primeiro deles em ordem alfabética;
        </li>
        <li><code>publicar</code>.</li>
      </ol>
      <p>
        Os dois limites são frações: 0.02 são 2 pontos. Um ganho ou uma queda exatamente no limite passa. Dê às comparações uma
        folga de <code>1e-9</code>, porque no computador <code>0.75 - 0.65</code> dá um pouco menos que 0,1. No primeiro caso,
        sai:
      </p>
      ${codigo(
        'geral: campeao 75.0% desafiante 90.0%\napp: campeao 70.0% desafiante 90.0%\nweb: campeao 80.0% desafiante 90.0%\npublicar',
      )}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          segmentos = ['app'] * 10 + ['web'] * 10
          campeao = [1, 1, 0, 1, 1, 0, 1, 1, 0, 1] + [1, 1, 1, 0, 1, 1, 1, 1, 0, 1]
          desafiante = [1, 1, 1, 1, 1, 0, 1, 1, 1, 1] + [1, 0, 1, 1, 1, 1, 1, 1, 1, 1]
          margem, max_queda_segmento = 0.02, 0.05
        `,
      },
      {
        setup: py`
          segmentos = ['web'] * 10 + ['app'] * 10
          campeao = [1, 0, 1, 0, 0, 1, 1, 0, 1, 0] + [1, 1, 1, 0, 1, 1, 1, 1, 0, 1]
          desafiante = [1, 1, 1, 1, 0, 1, 1, 1, 1, 1] + [1, 0, 1, 0, 1, 1, 0, 1, 0, 1]
          margem, max_queda_segmento = 0.10, 0.05
        `,
      },
      {
        setup: py`
          segmentos = ['a'] * 8
          campeao = [1, 1, 0, 1, 1, 1, 0, 1]
          desafiante = [1, 1, 1, 1, 1, 1, 0, 1]
          margem, max_queda_segmento = 0.2, 0.05
        `,
      },
      {
        // Dois segmentos pioram: o primeiro em ordem alfabética não é o primeiro da lista, nem o que mais cai.
        setup: py`
          segmentos = ['web'] * 12 + ['loja'] * 4 + ['app'] * 4
          campeao = [0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 1] + [1, 1, 1, 1] + [1, 1, 1, 0]
          desafiante = [1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1] + [1, 1, 0, 0] + [1, 1, 0, 0]
          margem, max_queda_segmento = 0.10, 0.05
        `,
      },
      {
        // Falham os dois limites: o ganho geral vem antes.
        setup: py`
          segmentos = ['a'] * 4 + ['b'] * 4
          campeao = [1, 0, 1, 0, 1, 1, 1, 0]
          desafiante = [1, 1, 1, 0, 1, 1, 0, 0]
          margem, max_queda_segmento = 0.10, 0.05
        `,
      },
      {
        // A queda do segmento a está no limite, e 0.8 - 0.7 dá um pouco mais que 0,1.
        setup: py`
          segmentos = ['a'] * 10 + ['b'] * 10
          campeao = [1] * 8 + [0] * 2 + [1] * 5 + [0] * 5
          desafiante = [1] * 7 + [0] * 3 + [1] * 9 + [0]
          margem, max_queda_segmento = 0.10, 0.10
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print('acertos:', sum(campeao), sum(desafiante))
      print('segmentos:', len(set(segmentos)))
    `,
    dica: 'Agrupe os índices por segmento e compare as quedas como frações, antes de virarem porcentagens.',
    solucao: py`
      def comparar(nome, indices):
          """Imprime as duas taxas de acerto e devolve o ganho do desafiante."""
          antes = sum(campeao[i] for i in indices) / len(indices)
          depois = sum(desafiante[i] for i in indices) / len(indices)
          print(f'{nome}: campeao {antes:.1%} desafiante {depois:.1%}')
          return depois - antes

      ganho_geral = comparar('geral', range(len(segmentos)))
      pioraram = []
      for segmento in sorted(set(segmentos)):
          ganho = comparar(segmento, [i for i, s in enumerate(segmentos) if s == segmento])
          if -ganho > max_queda_segmento + 1e-9:
              pioraram.append(segmento)

      if ganho_geral < margem - 1e-9:
          print('manter: ganho abaixo da margem')
      elif pioraram:
          print('manter: piora no segmento', pioraram[0])
      else:
          print('publicar')
    `,
  },
];
