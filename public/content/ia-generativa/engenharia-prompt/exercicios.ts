/*
 * Holds six Python exercises on prompt engineering as plain data: statement, starter code, hint,
 * model solution and test cases. The input comes in two ways: in `stdin` mode a case is text that
 * the Python reads line by line, and in `variaveis` mode the `setup` of a case assigns names that
 * the solution uses without defining them. Those names therefore have to match across statement,
 * cases, template and solution. Only pr-04 adds a shared `setup`, `VERSOES`, whose function its
 * cases call. Two samples are constants because the statement shows them and the case list runs
 * them too.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Python run ahead of the pr-04 cases, which call `_gerar` without defining it. Accuracy is exact,
 * not sampled: k = round(p * n) ones are shuffled, so 0.86 with n = 200 gives 172 hits whatever
 * the seed. Only the order of the hits and the token counts are random, and versions share one
 * generator, so reordering `perfis` or adding a draw changes the numbers after it. The third case
 * overwrites the tokens to force exact ties: c and d cost 650.00 each at 0.230, two points below a
 * and b, so the choice is c and the saving 1050 - 650 = 400.00.
 */
const VERSOES = py`
  import numpy as np
  import pandas as pd

  def _gerar(seed, perfis, n=200):
      r = np.random.default_rng(seed)
      linhas = []
      for versao, (p, entrada, saida) in perfis.items():
          k = round(p * n)
          acertos = np.array([1] * k + [0] * (n - k))
          r.shuffle(acertos)
          for i in range(n):
              linhas.append((versao, i + 1, int(acertos[i]),
                             int(r.normal(entrada, 0.1 * entrada)), int(r.normal(saida, 0.15 * saida))))
      return pd.DataFrame(linhas, columns=['versao', 'id', 'acertou', 'tokens_entrada', 'tokens_saida'])
`;

/**
 * Sample of pr-05, used both in its statement and as its first case, so an edit here changes the
 * two together. `esperado` is written by hand and must match what the solution prints, down to the
 * final line break. Worked through: A has 8 hits in 10 and B has 9; they differ only at the third
 * item, which B alone got right. So n = 1 and m = 0, the sum is C(1, 0) / 2 = 0.5, and doubling it
 * gives p = 1.0000.
 */
const umDesacordo = {
  stdin: '1101101111\n1111101111\n',
  esperado: 'acuracia A 0.800 B 0.900\nso A acertou 0 | so B acertou 1 | p = 1.0000\n',
};
/**
 * Sample of pr-06, shared by the statement and the first case like the one above. With n = 5 a
 * majority starts at 5 // 2 + 1 = 3 hits, so the chance adds k = 3, 4 and 5: 0.138 + 0.392 + 0.444
 * = 0.973 after rounding the total. The `:g` format drops trailing zeros, so 0.85 prints unchanged
 * while the 0.70 of the second case prints as 0.7. The statement below the sample quotes this
 * result as 97%, so changing the pair means changing that sentence as well.
 */
const cincoChamadas = { stdin: '0.85 5\n', esperado: 'p = 0.85, 5 chamadas: maioria acerta 0.973\n' };

/**
 * Many cases pin one rule, so keep the edge when changing their data. In pr-02, four slots give
 * app, cobranca, tarifa and then the second app; a limit of 10 with six examples stops when they
 * run out. In pr-03, v2 rises from 5/7 to 6/7 yet is not published, because id 2 got worse; ids 3
 * and 10 must sort as numbers, not text. In pr-05, 6 against 6 gives 5020 / 4096, which `min` cuts
 * to 1. In the Python of pr-04, the space in `R$ {` matters: without it the template literal would
 * interpolate.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'pr-01',
    titulo: 'Montando o prompt com tags',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada traz, um por linha: o papel, a tarefa, um inteiro N, N documentos e a pergunta. Tire os espaços das pontas
        de cada texto e imprima o prompt, com cada tag e cada texto na sua linha:
      </p>
      ${codigo(
        'o papel\n<tarefa>\na tarefa\n</tarefa>\n<documentos>\n<documento id="1">\no primeiro documento\n</documento>\n<documento id="2">\no segundo documento\n</documento>\n</documentos>\n<pergunta>\na pergunta\n</pergunta>',
      )}
      <p>Com N = 0, <code>&lt;/documentos&gt;</code> vem na linha seguinte à de <code>&lt;documentos&gt;</code>.</p>
    `,
    setup: '',
    casos: [
      {
        stdin:
          'Você é o assistente do plano de saúde Vida Plena.\nResponda usando só os documentos.\n2\nConsultas eletivas: carência de 30 dias.\nUrgência e emergência: carência de 24 horas.\nContratei ontem. Posso ir ao pronto-socorro hoje?\n',
      },
      {
        stdin:
          '  Você resume contratos.  \n Responda em uma frase.\n1\n   A rescisão antecipada custa três aluguéis.  \n  Quais são as multas?\n',
      },
      { stdin: 'Você é um tradutor.\nTraduza para o inglês.\n0\nBom dia!\n' },
    ],
    tolerancia: null,
    template: py`
      papel = input()
      tarefa = input()
      n = int(input())

      # Leia os documentos e a pergunta, e imprima o prompt
    `,
    dica: 'input().strip() lê uma linha sem os espaços das pontas. enumerate(documentos, start=1) numera a partir de 1.',
    solucao: py`
      papel = input().strip()
      tarefa = input().strip()
      n = int(input())
      documentos = [input().strip() for _ in range(n)]
      pergunta = input().strip()

      print(papel)
      print(f'<tarefa>\n{tarefa}\n</tarefa>')
      print('<documentos>')
      for i, documento in enumerate(documentos, start=1):
          print(f'<documento id="{i}">\n{documento}\n</documento>')
      print('</documentos>')
      print(f'<pergunta>\n{pergunta}\n</pergunta>')
    `,
  },
  {
    id: 'pr-02',
    titulo: 'Escolhendo os exemplos do few-shot',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>exemplos</code>, uma lista de dicionários com <code>entrada</code> e <code>saida</code>, o limite
        <code>max_exemplos</code> e o texto <code>entrada_nova</code>. Para nenhuma categoria dominar o prompt, escolha em
        rodízio:
      </p>
      <ol>
        <li>Agrupe os exemplos por <code>saida</code>. Os grupos, e os exemplos de cada um, ficam na ordem em que aparecem.</li>
        <li>
          A cada rodada, pegue o próximo exemplo de cada grupo que ainda tem algum. Pare assim que chegar a
          <code>max_exemplos</code>, ou quando os exemplos acabarem.
        </li>
      </ol>
      <p>
        Imprima os escolhidos, na ordem da escolha, depois a entrada nova e, por fim, a saída de cada escolhido, mesmo que se
        repita. O formato é este:
      </p>
      ${codigo('user: O app trava\nassistant: app\nuser: Cobrança dupla\nassistant: cobranca\nuser: Não consigo entrar\nsaidas: app, cobranca')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          exemplos = [
              {'entrada': 'O app trava', 'saida': 'app'},
              {'entrada': 'Erro no login', 'saida': 'app'},
              {'entrada': 'Cobrança dupla', 'saida': 'cobranca'},
              {'entrada': 'Tela branca', 'saida': 'app'},
              {'entrada': 'Tarifa subiu', 'saida': 'tarifa'},
          ]
          max_exemplos = 4
          entrada_nova = 'Não consigo entrar'
        `,
      },
      {
        setup: py`
          exemplos = [
              {'entrada': 'Adorei', 'saida': 'positivo'},
              {'entrada': 'Muito bom', 'saida': 'positivo'},
              {'entrada': 'Veio quebrado', 'saida': 'negativo'},
              {'entrada': 'Chegou ontem', 'saida': 'neutro'},
              {'entrada': 'Ainda não usei', 'saida': 'neutro'},
              {'entrada': 'Horrível', 'saida': 'negativo'},
          ]
          max_exemplos = 10
          entrada_nova = 'Compraria de novo'
        `,
      },
      {
        setup: py`
          exemplos = [{'entrada': e, 'saida': 'x'} for e in ['um', 'dois', 'três']]
          max_exemplos = 2
          entrada_nova = 'quatro'
        `,
      },
      {
        // O limite chega no meio de uma rodada.
        setup: py`
          exemplos = [
              {'entrada': 'O app trava', 'saida': 'app'},
              {'entrada': 'Cobrança dupla', 'saida': 'cobranca'},
              {'entrada': 'Tarifa subiu', 'saida': 'tarifa'},
          ]
          max_exemplos = 2
          entrada_nova = 'Não consigo entrar'
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # Troque por uma escolha em rodízio
      for e in exemplos:
          print('user:', e['entrada'])
          print('assistant:', e['saida'])
      print('user:', entrada_nova)
    `,
    dica: 'Um dicionário guarda as chaves na ordem em que entraram: grupos.setdefault(saida, []).append(exemplo). A cada rodada, pop(0) tira o próximo de um grupo.',
    solucao: py`
      grupos = {}
      for e in exemplos:
          grupos.setdefault(e['saida'], []).append(e)

      rodizio = []
      while any(grupos.values()):
          rodizio += [grupo.pop(0) for grupo in grupos.values() if grupo]
      escolhidos = rodizio[:max_exemplos]

      for e in escolhidos:
          print('user:', e['entrada'])
          print('assistant:', e['saida'])
      print('user:', entrada_nova)
      print('saidas:', ', '.join(e['saida'] for e in escolhidos))
    `,
  },
  {
    id: 'pr-03',
    titulo: 'Teste de regressão do prompt',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>golden</code>, uma lista de dicionários com <code>id</code> e <code>esperado</code>, e os dicionários
        <code>respostas_v1</code> e <code>respostas_v2</code>, do id para a resposta. Uma resposta está certa se é igual à
        esperada, as duas em minúsculas e sem os espaços das pontas. Uma resposta que falta vale como texto vazio.
      </p>
      <p>
        Imprima os acertos de cada versão, os ids que pioraram (certos na v1 e errados na v2) e os que melhoraram. Os ids vão
        em ordem numérica crescente; se não há nenhum, escreva <code>nenhum</code>. A última linha é
        <code>publicar: sim</code> se a v2 acerta pelo menos tanto quanto a v1 e nenhum id piorou. Senão, é
        <code>publicar: nao</code>. Com outros dados, sairia:
      </p>
      ${codigo('v1: 8/9\nv2: 6/9\npioraram: 4, 8\nmelhoraram: nenhum\npublicar: nao')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          golden = [{'id': 1, 'esperado': 'app'}, {'id': 2, 'esperado': 'cobranca'},
                    {'id': 3, 'esperado': 'tarifa'}, {'id': 4, 'esperado': 'app'}]
          respostas_v1 = {1: 'App', 2: 'cobranca', 3: 'cobranca', 4: 'app'}
          respostas_v2 = {1: 'app', 2: ' cobranca ', 3: 'tarifa', 4: 'app'}
        `,
      },
      {
        setup: py`
          golden = [{'id': i, 'esperado': e} for i, e in
                    [(1, 'sim'), (2, 'nao'), (6, 'nao'), (4, 'sim'), (5, 'nao'), (3, 'sim'), (7, 'sim')]]
          respostas_v1 = {1: 'sim', 2: 'nao', 3: 'nao', 4: 'sim', 5: 'nao', 6: 'sim', 7: 'sim'}
          respostas_v2 = {1: 'SIM', 2: 'sim', 3: 'sim', 4: 'sim', 5: 'nao', 6: 'nao', 7: 'sim'}
        `,
      },
      {
        setup: py`
          golden = [{'id': 10, 'esperado': ' A '}, {'id': 3, 'esperado': 'B'}, {'id': 7, 'esperado': 'C'}]
          respostas_v1 = {10: 'a', 3: 'b', 7: 'c'}
          respostas_v2 = {10: 'a', 3: 'c'}
        `,
      },
      {
        setup: py`
          golden = [{'id': 10, 'esperado': 'sim'}, {'id': 3, 'esperado': 'nao'}, {'id': 7, 'esperado': 'sim'}]
          respostas_v1 = {10: 'sim', 3: 'nao', 7: 'sim'}
          respostas_v2 = {10: 'nao', 3: 'sim', 7: 'sim'}
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(len(golden))
      print(respostas_v1)
      print(respostas_v2)
    `,
    dica: "Monte o conjunto dos ids certos de cada versão, com respostas.get(id, ''). Os que pioraram são a diferença entre os dois conjuntos.",
    solucao: py`
      def certos(respostas):
          return {item['id'] for item in golden
                  if respostas.get(item['id'], '').strip().lower() == item['esperado'].strip().lower()}

      def listar(ids):
          return ', '.join(str(i) for i in sorted(ids)) or 'nenhum'

      v1, v2 = certos(respostas_v1), certos(respostas_v2)
      print(f'v1: {len(v1)}/{len(golden)}')
      print(f'v2: {len(v2)}/{len(golden)}')
      print('pioraram:', listar(v1 - v2))
      print('melhoraram:', listar(v2 - v1))
      # Se nenhum piorou, a v2 acerta pelo menos tanto quanto a v1.
      print('publicar:', 'nao' if v1 - v2 else 'sim')
    `,
  },
  {
    id: 'pr-04',
    titulo: 'Qual versão do prompt vai para produção',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma empresa classifica 3 milhões de mensagens de clientes por mês. A diretoria quer a versão
        mais barata do prompt entre as que ficam a até 2 pontos percentuais da melhor.
      </p>
      <p>
        O DataFrame <code>df</code> tem uma linha por versão e item, com <code>versao</code>, <code>id</code>,
        <code>acertou</code> (0 ou 1), <code>tokens_entrada</code> e <code>tokens_saida</code>. Também existem
        <code>preco_entrada</code> e <code>preco_saida</code> (valores ilustrativos, em reais por milhão de tokens) e
        <code>mensagens_mes</code>.
      </p>
      <ol>
        <li>
          Para cada versão, em ordem alfabética, imprima a acurácia (3 casas) e o custo mensal (2 casas): (média dos tokens de
          entrada × preço de entrada + média dos de saída × preço de saída) / 1.000.000 × <code>mensagens_mes</code>.
        </li>
        <li>Imprima a escolha: a mais barata entre as que têm pelo menos a maior acurácia menos 0,02.</li>
        <li>Imprima quanto ela economiza por mês (2 casas) em relação à de maior acurácia.</li>
      </ol>
      <p>Em qualquer empate, vale a primeira em ordem alfabética. Só arredonde ao imprimir. Com outros dados, sairia:</p>
      ${codigo('curto: acuracia 0.890 mensal R$ 1200.50\nlongo: acuracia 0.900 mensal R$ 4000.00\nescolha: curto\neconomia vs melhor: R$ 2799.50')}
    `,
    setup: VERSOES,
    casos: [
      {
        setup: py`
          df = _gerar(5, {'v1_simples': (0.86, 350, 8), 'v2_fewshot': (0.91, 900, 8),
                          'v3_raciocinio': (0.92, 950, 220)})
          preco_entrada, preco_saida = 2.0, 8.0
          mensagens_mes = 3_000_000
        `,
      },
      {
        setup: py`
          df = _gerar(9, {'a_curto': (0.70, 200, 10), 'b_medio': (0.80, 600, 12), 'c_longo': (0.81, 1500, 15)})
          preco_entrada, preco_saida = 1.5, 6.0
          mensagens_mes = 2_000_000
        `,
      },
      {
        setup: py`
          df = _gerar(3, {'a': (0.25, 500, 10), 'b': (0.25, 700, 10), 'c': (0.23, 300, 10), 'd': (0.23, 300, 10),
                          'e': (0.10, 900, 10)})
          df['tokens_entrada'] = df['versao'].map({'a': 500, 'b': 700, 'c': 300, 'd': 300, 'e': 900})
          df['tokens_saida'] = 10
          preco_entrada, preco_saida = 2.0, 5.0
          mensagens_mes = 1_000_000
        `,
      },
    ],
    tolerancia: null,
    template: py`
      medias = df.groupby('versao').mean()
      print(medias)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'O groupby já ordena as versões. idxmax() e idxmin() dão o nome da linha do maior e do menor valor, e a primeira em caso de empate.',
    solucao: py`
      medias = df.groupby('versao').mean()
      acuracia = medias['acertou']
      mensal = (medias['tokens_entrada'] * preco_entrada
                + medias['tokens_saida'] * preco_saida) / 1_000_000 * mensagens_mes
      for versao in medias.index:
          print(f'{versao}: acuracia {acuracia[versao]:.3f} mensal R$ {mensal[versao]:.2f}')

      # A folga de 1e-9 mantém na disputa quem está a exatamente 2 pontos.
      escolha = mensal[acuracia >= acuracia.max() - 0.02 - 1e-9].idxmin()
      print('escolha:', escolha)
      print(f'economia vs melhor: R$ {mensal[acuracia.idxmax()] - mensal[escolha]:.2f}')
    `,
  },
  {
    id: 'pr-05',
    titulo: 'Duas versões de prompt no mesmo golden set',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem duas linhas de zeros e uns: os acertos das versões A e B, item a item. Conte os itens que só A acertou e
        os que só B acertou. Sendo n a soma das duas contagens e m a menor delas, o p-valor exato de McNemar é:
      </p>
      <div class="formula">p = min(1, 2 × Σ<sub>k = 0…m</sub> C(n, k) / 2<sup>n</sup>)</div>
      <p>Sem desacordos, p = 1. Imprima as acurácias com 3 casas decimais e, na outra linha, as contagens e o p-valor, com 4.</p>
      ${exemplo(umDesacordo)}
      <p>São dez pontos de diferença, mas um único desacordo não prova nada.</p>
    `,
    setup: '',
    casos: [
      umDesacordo,
      { stdin: '1010101010101010101010101010\n1111101111111110111111101111\n' },
      { stdin: '111000111000\n000111000111\n' },
      { stdin: '1111110111\n1010000110\n' },
    ],
    tolerancia: null,
    template: py`
      from math import comb

      a = input().strip()
      b = input().strip()
    `,
    dica: "zip(a, b) junta os itens aos pares; só A acertou quando o par é ('1', '0'). A soma inclui k = m: use range(m + 1).",
    solucao: py`
      from math import comb

      a = input().strip()
      b = input().strip()

      pares = list(zip(a, b))
      so_a, so_b = pares.count(('1', '0')), pares.count(('0', '1'))
      n = so_a + so_b
      p = min(1, 2 * sum(comb(n, k) for k in range(min(so_a, so_b) + 1)) / 2**n)
      print(f"acuracia A {a.count('1') / len(a):.3f} B {b.count('1') / len(b):.3f}")
      print(f'so A acertou {so_a} | so B acertou {so_b} | p = {p:.4f}')
    `,
  },
  {
    id: 'pr-06',
    titulo: 'A promessa da votação por maioria',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada traz p, a chance de uma chamada acertar, e n, um número ímpar de chamadas. Ignore as linhas em
        branco. Se as chamadas erram de forma independente, a chance de mais da metade acertar é:
      </p>
      <div class="formula">Σ<sub>k &gt; n/2</sub> C(n, k) × p<sup>k</sup> × (1 − p)<sup>n−k</sup></div>
      <p>
        Imprima uma linha para cada par, com p no formato <code>{p:g}</code> e a chance com 3 casas decimais. Escreva
        "chamadas" mesmo quando n é 1.
      </p>
      ${exemplo(cincoChamadas)}
      <p>Para pensar: a conta promete 97%, e a votação do projeto guiado chega a 91%. Que hipótese falhou?</p>
    `,
    setup: '',
    casos: [cincoChamadas, { stdin: '0.6 5\n0.45 5\n\n0.85 15\n0.70 1\n' }],
    tolerancia: null,
    template: py`
      import sys
      from math import comb

      for linha in sys.stdin:
          if not linha.strip():
              continue
          partes = linha.split()
          p, n = float(partes[0]), int(partes[1])
          # Calcule e imprima a chance de a maioria acertar
    `,
    dica: 'A maioria começa em n // 2 + 1 acertos e vai até n, inclusive.',
    solucao: py`
      import sys
      from math import comb

      for linha in sys.stdin:
          if not linha.strip():
              continue
          partes = linha.split()
          p, n = float(partes[0]), int(partes[1])
          chance = sum(comb(n, k) * p**k * (1 - p)**(n - k) for k in range(n // 2 + 1, n + 1))
          print(f'p = {p:g}, {n} chamadas: maioria acerta {chance:.3f}')
    `,
  },
];
