/*
 * Builds six Python exercises about extracting, validating, retrying and costing the structured
 * answers of a language model. The constants ahead of the exported array hold sample inputs with
 * their outputs, input-reading code and a generator of call records. The array reads them while
 * the module loads, so they must stay declared above it, or the const access throws. Three
 * exercises take text on stdin; the other three define Python variables, with names common to the
 * cases in the exercise's setup and the data in the setup of each case. Where a sample writes out
 * its output by hand, that text must match what solucao prints.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, linhas, py } from '../../texto';

/** O registro de um extrator de reclamações: uma linha por chamada, até três por reclamação. */
const LOTE = py`
  import json

  import numpy as np
  import pandas as pd

  CATEGORIAS = ['app', 'atendimento', 'cobranca', 'tarifa']
  _QUEBRADAS = [
      'Claro! Segue o JSON: {"categoria": "app", "urgencia": 2, "cancelar": false}',
      '{"categoria": "cobrança indevida", "urgencia": 4, "cancelar": false}',
      '{"categoria": "tarifa", "urgencia": "alta", "cancelar": true}',
      '{"categoria": "atendimento", "urgencia": 7, "cancelar": false}',
      '{"categoria": "cobranca", "cancelar": "sim"}',
      'O cliente reclama do aplicativo e parece ter pressa.',
      '{"categoria": "app", "urgencia": true, "cancelar": false}',
      '{"categoria": "tarifa", "urgencia": 3, "cancelar": "sim"}',
      '[{"categoria": "cobranca", "urgencia": 5, "cancelar": true}]',
  ]


  def _gerar(seed, n, p1, p_retry):
      rng = np.random.default_rng(seed)
      linhas = []
      for i in range(1, n + 1):
          for t in (1, 2, 3):
              ok = rng.random() < (p1 if t == 1 else p_retry)
              if ok:
                  resposta = json.dumps({
                      'categoria': str(rng.choice(CATEGORIAS)),
                      'urgencia': int(rng.integers(1, 6)),
                      'cancelar': bool(rng.random() < 0.2),
                  })
              else:
                  resposta = _QUEBRADAS[rng.integers(len(_QUEBRADAS))]
              entrada = int(rng.normal(700, 60)) + (t - 1) * 180
              linhas.append((i, t, resposta, entrada, int(rng.normal(35, 5))))
              if ok:
                  break
      return pd.DataFrame(linhas, columns=['id', 'tentativa', 'resposta', 'tokens_entrada', 'tokens_saida'])
`;

/**
 * Used twice in se-01, as the example shown in the statement and as the first case, so an edit
 * here changes both. The first line is bare JSON and passes whole. The second has prose on both
 * sides, which the cut from the first { to the last } removes. The third sits between backticks
 * with urgencia before categoria; sort_keys swaps them, which is why esperado does not repeat the
 * input order. The last line counts dictionaries over nonblank answers, so a new input line needs
 * its own output line and a new count.
 */
const tresRespostas = {
  stdin: linhas(
    '{"categoria": "app", "urgencia": 2}',
    'Claro! {"categoria": "tarifa", "urgencia": 1} Espero ter ajudado.',
    '```json {"urgencia": 5, "categoria": "cobranca"} ```',
  ),
  esperado: linhas(
    '{"categoria": "app", "urgencia": 2}',
    '{"categoria": "tarifa", "urgencia": 1}',
    '{"categoria": "cobranca", "urgencia": 5}',
    'aproveitadas: 3 de 3',
  ),
};

/**
 * Shown in the se-05 statement and reused as its first case, with one line for each of the three
 * outcomes. Two internet at 99.90 make 199.80, equal to the total, so the order is ok. Three tv at
 * 79.90 make 239.70, but 159.80 is the price of two, the three-for-two deal the statement says a
 * schema would accept. For carro the solution tests the price table before converting any number,
 * so its 1 and 10 are never parsed. If a price changes in LER_PEDIDOS, these totals and the
 * expected text must change with it.
 */
const tresPedidos = {
  stdin: linhas('internet 2 199.80', 'tv 3 159.80', 'carro 1 10'),
  esperado: linhas(
    'internet x2: ok',
    'tv x3: erro (esperado 239.70, veio 159.80)',
    'carro: produto desconhecido',
  ),
};

/**
 * Shown in the se-06 statement and reused as its first case: p₁ = 0.54, p = 0.65, T = 3. The calls
 * happen with chances 1, 0.46 and 0.46 × 0.35 = 0.161, which add up to 1.621. All three fail with
 * chance 0.46 × 0.35² = 0.05635, so success is 0.94365, printed as 0.944. The calls read 700, 880
 * and 1060 tokens, so the weighted sum is 700 + 404.8 + 170.66 = 1275.46, printed as 1275.
 * Rounding happens only when printing; using 0.944 or 1.621 as intermediate values could shift a
 * digit.
 */
const tresChamadas = {
  stdin: '0.54 0.65 3\n',
  esperado: linhas(
    'sucesso em ate 3: 0.944',
    'chamadas esperadas: 1.621',
    'tokens de entrada esperados: 1275',
  ),
};

/**
 * Opening code shared by the se-01 template and solution, so student and solution start from the
 * same list. Blank lines are dropped before anything is counted, which makes len(respostas) the N
 * of the final line. json is imported here because the solution calls json.loads and json.dumps
 * without importing it again. Answers stay raw text, since deciding what is JSON is the task: a
 * line holding two objects gives one cut that spans both and fails to parse, and a list of strings
 * has no braces to cut, so both end as sem json.
 */
const LER_RESPOSTAS = py`
  import json
  import sys

  respostas = [linha.strip() for linha in sys.stdin if linha.strip()]
`;

/**
 * Ends inside the for loop on purpose: the text that follows it in the se-05 template and solution
 * is indented one level deeper, so it becomes the rest of the loop body. Changing the indentation
 * here breaks both programs. The unpacking needs exactly three fields, and blank lines are skipped
 * first because an empty split would raise ValueError. The fields remain strings, so the solution
 * converts quantidade and total itself and prints quantidade as typed. The prices are floats,
 * hence the 0.01 tolerance: tv 2 159.78 is 0.02 away from 159.80 and counts as an error.
 */
const LER_PEDIDOS = py`
  import sys

  PRECOS = {'internet': 99.90, 'telefone': 49.90, 'tv': 79.90}

  for linha in sys.stdin:
      if not linha.strip():
          continue
      produto, quantidade, total = linha.split()
`;

/**
 * Shared start of the se-06 template and solution, which rely on the names p1, p and T. It reads a
 * single line, and T goes through int because it bounds a range, so 3 is accepted but 3.0 raises
 * ValueError. T must be at least 1, since the solution puts the first call in its list whatever T
 * is. With T = 1 the range of retries is empty, leaving one expected call, 700 tokens and a
 * success chance of exactly p1, because (1 - p) ** 0 is 1.
 */
const LER_CHANCES = py`
  valores = input().split()
  p1, p, T = float(valores[0]), float(valores[1]), int(valores[2])
`;

/**
 * The exercise's setup must run before the case's: se-02 cases read ESQUEMA and se-04 cases call
 * _gerar. Both validators compare type() because isinstance(True, int) holds, and urgencia true
 * must fail. In se-02 an absent minimum or maximum defaults to the value itself, so that bound
 * passes. In se-03 the slice leaves r3's fourth answer, a valid one, untried: 1 + 2 + 3 gives 6
 * calls, and 2 of 3 items gives 0.67. se-04 divides by distinct id because retries add rows, and
 * finds first attempts by column because one case shuffles the rows.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'se-01',
    titulo: 'Achando o JSON no meio do texto',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha não vazia da entrada é a resposta de um modelo que gosta de conversar. Em cada uma, recorte o que vai da
        primeira <code>{</code> à última <code>}</code>, com as duas, e leia o recorte como JSON.
      </p>
      <p>
        Se der um dicionário, imprima-o com <code>json.dumps</code>, com os campos em ordem alfabética e os acentos como
        estão. Se não há o que recortar ou o JSON está quebrado, imprima <code>sem json</code>. No fim, imprima
        <code>aproveitadas: K de N</code>: K dicionários em N respostas.
      </p>
      ${exemplo(tresRespostas)}
    `,
    setup: '',
    casos: [
      tresRespostas,
      {
        stdin: linhas(
          'Desculpe, não entendi a reclamação.',
          '{"categoria": "app", "urgencia": 2,}',
          'Pronto: {"motivo": "cobrança não reconhecida", "cliente": {"nome": "João"}}',
          '["app", "tarifa"]',
        ),
      },
      { stdin: linhas('Achei duas: {"categoria": "app"} e {"categoria": "tarifa"}', '{"ok": true}') },
    ],
    tolerancia: null,
    template: py`
      ${LER_RESPOSTAS}

      # Imprima uma linha por resposta e, no fim, a contagem
    `,
    dica: 'find acha a primeira { e rfind, a última }. json.loads lança json.JSONDecodeError quando falha. Em json.dumps, veja sort_keys e ensure_ascii.',
    solucao: py`
      ${LER_RESPOSTAS}

      def extrair(resposta):
          inicio, fim = resposta.find('{'), resposta.rfind('}')
          if inicio == -1 or fim < inicio:
              return None
          try:
              return json.loads(resposta[inicio:fim + 1])
          except json.JSONDecodeError:
              return None

      aproveitadas = 0
      for resposta in respostas:
          dados = extrair(resposta)
          if isinstance(dados, dict):
              aproveitadas += 1
              print(json.dumps(dados, sort_keys=True, ensure_ascii=False))
          else:
              print('sem json')
      print(f'aproveitadas: {aproveitadas} de {len(respostas)}')
    `,
  },
  {
    id: 'se-02',
    titulo: 'Validando contra o esquema',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Escreva um pequeno validador de JSON Schema. Já existem <code>respostas</code>, uma lista de textos, e
        <code>esquema</code>, um dicionário com <code>properties</code>, <code>required</code> e, talvez,
        <code>additionalProperties</code>. Cada campo de <code>properties</code> tem um <code>type</code> e pode ter
        <code>enum</code>, <code>minimum</code> e <code>maximum</code>. Junte os erros de cada resposta nesta ordem:
      </p>
      <ol>
        <li>Se o texto inteiro não é JSON, ou não é um dicionário: <code>json invalido</code>, e mais nada.</li>
        <li>Para cada campo de <code>required</code> que falta, na ordem do esquema: <code>CAMPO: ausente</code>.</li>
        <li>
          Para cada campo da resposta, em ordem alfabética:
          <ul>
            <li>
              se ele não está em <code>properties</code>: <code>CAMPO: nao permitido</code>, mas só quando
              <code>additionalProperties</code> existe e é falso;
            </li>
            <li>se o tipo é outro: <code>CAMPO: esperado TIPO</code>, e mais nada sobre esse campo;</li>
            <li>se há um <code>enum</code> e o valor não está nele: <code>CAMPO: fora da lista</code>;</li>
            <li>
              se o valor é menor que <code>minimum</code> ou maior que <code>maximum</code>:
              <code>CAMPO: fora da faixa</code>.
            </li>
          </ul>
        </li>
      </ol>
      <p>
        Os tipos são <code>string</code> (texto), <code>boolean</code>, <code>number</code> (inteiro ou real) e
        <code>integer</code> (inteiro, ou real sem fração, como 3.0). Um booleano nunca vale como número.
      </p>
      <p>
        Para a resposta i, contada de 1, imprima <code>i: ok</code> ou os erros separados por ponto e vírgula e espaço. No
        fim, quantas são válidas. No primeiro caso, sai:
      </p>
      ${codigo(
        linhas(
          '1: ok',
          '2: cancelar: esperado boolean; categoria: fora da lista; urgencia: fora da faixa',
          '3: ok',
          'validas: 2 de 3',
        ),
      )}
    `,
    setup: py`
      ESQUEMA = {
          'type': 'object',
          'properties': {
              'categoria': {'type': 'string', 'enum': ['app', 'atendimento', 'cobranca', 'tarifa']},
              'urgencia': {'type': 'integer', 'minimum': 1, 'maximum': 5},
              'cancelar': {'type': 'boolean'},
              'valor': {'type': 'number', 'minimum': 0},
          },
          'required': ['categoria', 'urgencia', 'cancelar'],
          'additionalProperties': False,
      }
    `,
    casos: [
      {
        setup: py`
          esquema = ESQUEMA
          respostas = [
              '{"categoria": "app", "urgencia": 5, "cancelar": false}',
              '{"categoria": "sinal", "urgencia": 9, "cancelar": "nao"}',
              '{"valor": 19.9, "cancelar": true, "urgencia": 3.0, "categoria": "tarifa"}',
          ]
        `,
      },
      {
        setup: py`
          esquema = ESQUEMA
          respostas = [
              '["app", 2, false]',
              '{"categoria": "app"}',
              '{"categoria": "app", "urgencia": true, "cancelar": false, "obs": "ligar depois"}',
              '{"categoria": "cobranca", "urgencia": 1, "cancelar": false, "valor": -5}',
              'cobranca',
              '{"categoria": "tarifa", "urgencia": 1.5, "cancelar": true, "valor": "10"}',
          ]
        `,
      },
      {
        setup: py`
          esquema = {
              'type': 'object',
              'properties': {'nome': {'type': 'string'}},
              'required': ['nome'],
              'additionalProperties': True,
          }
          respostas = ['{"nome": "Ana", "idade": 31}', '{"nome": 42}', '{}']
        `,
      },
      {
        setup: py`
          esquema = {
              'type': 'object',
              'properties': {'valor': {'type': 'number', 'minimum': 0, 'maximum': 100}},
              'required': ['valor'],
          }
          respostas = ['{"valor": true}', '{"valor": 100, "obs": "à vista"}', '{"valor": 100.5}', 'Pronto: {"valor": 5}']
        `,
      },
    ],
    tolerancia: null,
    template: py`
      import json

      for i, texto in enumerate(respostas, start=1):
          print(i, texto)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Escreva uma função que diz se um valor tem o tipo pedido e outra que devolve a lista de erros. Cuidado: isinstance(True, int) é verdadeiro, e {} é um dicionário como outro qualquer.',
    solucao: py`
      import json

      def tem_o_tipo(valor, tipo):
          if tipo == 'integer':
              return type(valor) is int or (type(valor) is float and valor.is_integer())
          return type(valor) in {'string': [str], 'boolean': [bool], 'number': [int, float]}[tipo]

      def erros_de(texto):
          try:
              dados = json.loads(texto)
          except json.JSONDecodeError:
              dados = None
          if not isinstance(dados, dict):
              return ['json invalido']

          erros = [f'{campo}: ausente' for campo in esquema['required'] if campo not in dados]
          for campo, valor in sorted(dados.items()):
              regra = esquema['properties'].get(campo)
              if regra is None:
                  if not esquema.get('additionalProperties', True):
                      erros.append(f'{campo}: nao permitido')
              elif not tem_o_tipo(valor, regra['type']):
                  erros.append(f'{campo}: esperado {regra["type"]}')
              else:
                  if 'enum' in regra and valor not in regra['enum']:
                      erros.append(f'{campo}: fora da lista')
                  if not regra.get('minimum', valor) <= valor <= regra.get('maximum', valor):
                      erros.append(f'{campo}: fora da faixa')
          return erros

      validas = 0
      for i, texto in enumerate(respostas, start=1):
          erros = erros_de(texto)
          validas += not erros
          print(f'{i}:', '; '.join(erros) or 'ok')
      print(f'validas: {validas} de {len(respostas)}')
    `,
  },
  {
    id: 'se-03',
    titulo: 'O laço de retentativa',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O dicionário <code>respostas_falsas</code> faz as vezes de um modelo: para cada item, traz a lista do que ele
        responderia na primeira tentativa, na segunda e assim por diante. Uma resposta é válida se o texto inteiro é um
        dicionário em JSON cuja <code>categoria</code> está em <code>CATEGORIAS</code>.
      </p>
      <p>
        Para cada item, na ordem do dicionário, tente as respostas até achar uma válida. Desista depois de
        <code>max_tentativas</code>, ou antes, se a lista acabar. Imprima <code>ITEM: ok na tentativa T</code> ou
        <code>ITEM: falhou apos T, usar padrao</code>, em que T é o número de tentativas feitas.
      </p>
      <p>No fim, imprima o total de chamadas e a fração dos itens resolvidos, com 2 casas. No primeiro caso, sai:</p>
      ${codigo(
        linhas(
          'r1: ok na tentativa 1',
          'r2: ok na tentativa 2',
          'r3: falhou apos 3, usar padrao',
          'chamadas: 6',
          'sucesso: 0.67',
        ),
      )}
    `,
    setup: py`
      import json

      CATEGORIAS = ['app', 'cobranca', 'tarifa']
    `,
    casos: [
      {
        setup: py`
          max_tentativas = 3
          respostas_falsas = {
              'r1': ['{"categoria": "app"}'],
              'r2': ['Claro! {"categoria": "tarifa"}', '{"categoria": "tarifa"}'],
              'r3': ['{"categoria": "fatura"}', '{"categoria": "boleto"}', '{"categoria": "Cobrança"}',
                     '{"categoria": "cobranca"}'],
          }
        `,
      },
      {
        setup: py`
          max_tentativas = 2
          respostas_falsas = {
              'pix': ['["app"]'],
              'anuidade': ['{"categoria": "tarifa"}', '{"categoria": "app"}'],
              'fatura': ['{"tipo": "cobranca"}', '{"categoria": "cobranca"', '{"categoria": "cobranca"}'],
          }
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for item, respostas in respostas_falsas.items():
          print(item, respostas[0])  # só para ver os dados: apague antes de enviar
    `,
    dica: 'respostas[:max_tentativas] cuida dos dois limites. Um JSON pode ser uma lista, ou um dicionário sem a categoria: nenhum dos dois pode derrubar o programa.',
    solucao: py`
      def valida(texto):
          try:
              dados = json.loads(texto)
          except json.JSONDecodeError:
              return False
          return isinstance(dados, dict) and dados.get('categoria') in CATEGORIAS

      chamadas = resolvidos = 0
      for item, respostas in respostas_falsas.items():
          permitidas = respostas[:max_tentativas]
          for t, texto in enumerate(permitidas, start=1):
              chamadas += 1
              if valida(texto):
                  resolvidos += 1
                  print(f'{item}: ok na tentativa {t}')
                  break
          else:  # o laço acabou sem break
              print(f'{item}: falhou apos {len(permitidas)}, usar padrao')
      print(f'chamadas: {chamadas}')
      print(f'sucesso: {resolvidos / len(respostas_falsas):.2f}')
    `,
  },
  {
    id: 'se-04',
    titulo: 'Quanto custam as respostas quebradas',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um banco digital extrai de cada reclamação a categoria, a urgência e se o cliente quer
        cancelar. Quando a resposta vem quebrada, devolve o erro ao modelo, até 3 tentativas. Antes de mudar para um esquema
        imposto, a equipe quer medir o tamanho do problema.
      </p>
      <p>
        O DataFrame <code>df</code> tem uma linha por chamada, em qualquer ordem: <code>id</code> (da reclamação),
        <code>tentativa</code>, <code>resposta</code>, <code>tokens_entrada</code> e <code>tokens_saida</code>.
        <code>preco_entrada</code> e <code>preco_saida</code> são preços ilustrativos, em reais por milhão de tokens.
      </p>
      <p>
        Uma resposta é válida se o texto inteiro é um dicionário em JSON com <code>categoria</code> em
        <code>CATEGORIAS</code>, <code>urgencia</code> inteira de 1 a 5 (booleano não vale) e <code>cancelar</code>
        booleano. Imprima cinco linhas:
      </p>
      <ol>
        <li><code>validas na 1a: X.X%</code>: a porcentagem das reclamações resolvidas na primeira tentativa;</li>
        <li><code>validas ate a 3a: X.X%</code>: a das que tiveram alguma resposta válida;</li>
        <li><code>fila de revisao: N</code>: quantas não tiveram nenhuma;</li>
        <li><code>custo total: R$ X.XX</code>: o custo de todas as chamadas;</li>
        <li><code>custo das retentativas: X.X%</code>: a parte desse custo que vem das tentativas 2 e 3.</li>
      </ol>
    `,
    setup: LOTE,
    casos: [
      {
        setup: py`
          df = _gerar(2, 500, 0.88, 0.8)
          preco_entrada, preco_saida = 2.0, 8.0
        `,
      },
      {
        setup: py`
          df = _gerar(8, 300, 0.7, 0.6).sample(frac=1, random_state=1)
          preco_entrada, preco_saida = 3.0, 15.0
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(df.head())
      print(df['resposta'].iloc[0])
    `,
    dica: "Crie uma coluna valida, com apply, e outra custo. df.groupby('id')['valida'].any() diz quais reclamações se resolveram. As taxas são sobre reclamações, e não sobre linhas.",
    solucao: py`
      def valida(texto):
          try:
              d = json.loads(texto)
          except json.JSONDecodeError:
              return False
          return (isinstance(d, dict)
                  and d.get('categoria') in CATEGORIAS
                  and type(d.get('urgencia')) is int and 1 <= d['urgencia'] <= 5
                  and type(d.get('cancelar')) is bool)

      df['valida'] = df['resposta'].apply(valida)
      custo = (df['tokens_entrada'] * preco_entrada + df['tokens_saida'] * preco_saida) / 1_000_000
      primeira = df['tentativa'] == 1
      resolvida = df.groupby('id')['valida'].any()
      n = len(resolvida)

      print(f'validas na 1a: {100 * (primeira & df["valida"]).sum() / n:.1f}%')
      print(f'validas ate a 3a: {100 * resolvida.sum() / n:.1f}%')
      print(f'fila de revisao: {(~resolvida).sum()}')
      print(f'custo total: R$ {custo.sum():.2f}')
      print(f'custo das retentativas: {100 * custo[~primeira].sum() / custo.sum():.1f}%')
    `,
  },
  {
    id: 'se-05',
    titulo: 'A regra que o esquema não vê',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um esquema aceita três pacotes de TV pelo preço de dois: os tipos estão certos. Quem recusa é uma regra de negócio.
        Cada linha da entrada traz um produto, a quantidade e o total. Os preços são 99,90 (<code>internet</code>), 49,90
        (<code>telefone</code>) e 79,90 (<code>tv</code>).
      </p>
      <p>
        O pedido está certo se o total difere de quantidade × preço em no máximo 0,01. Imprima uma linha por pedido, numa das
        três formas do exemplo: certo, errado (com os dois valores em 2 casas) ou de produto fora da tabela.
      </p>
      ${exemplo(tresPedidos)}
    `,
    setup: '',
    casos: [
      tresPedidos,
      { stdin: linhas('telefone 5 249.50', 'telefone 5 2495.00', 'tv 3 239.7', 'internet 10 999') },
      { stdin: linhas('tv 2 159.78', 'internet 1 99.95') },
    ],
    tolerancia: null,
    template: py`
      ${LER_PEDIDOS}
          # Confira o total e imprima o resultado
    `,
    dica: 'Os três campos chegam como texto. Não compare reais com ==: use abs(total - esperado) <= 0.01.',
    solucao: py`
      ${LER_PEDIDOS}
          if produto not in PRECOS:
              print(f'{produto}: produto desconhecido')
              continue
          esperado, veio = int(quantidade) * PRECOS[produto], float(total)
          if abs(veio - esperado) <= 0.01:
              print(f'{produto} x{quantidade}: ok')
          else:
              print(f'{produto} x{quantidade}: erro (esperado {esperado:.2f}, veio {veio:.2f})')
    `,
  },
  {
    id: 'se-06',
    titulo: 'Quanto custa retentar',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem três números: p₁, a chance de a primeira chamada dar uma resposta válida; p, a chance de cada
        retentativa; e T, o máximo de chamadas. A primeira sempre acontece. A chamada k, da segunda em diante, só acontece se
        todas as anteriores falharam, o que tem chance (1 − p₁)·(1 − p)<sup>k − 2</sup>. A chamada k lê 700 + 180·(k − 1)
        tokens. Imprima:
      </p>
      <ol>
        <li>a chance de sucesso em até T chamadas, 1 − (1 − p₁)·(1 − p)<sup>T − 1</sup>, com 3 casas;</li>
        <li>o número esperado de chamadas, que é a soma das chances de cada uma acontecer, com 3 casas;</li>
        <li>
          os tokens de entrada esperados, a soma da chance de cada chamada vezes os seus tokens, arredondada para um inteiro.
        </li>
      </ol>
      ${exemplo(tresChamadas)}
    `,
    setup: '',
    casos: [tresChamadas, { stdin: '0.88 0.9 2\n' }, { stdin: '0.3 0.55 5\n' }],
    tolerancia: null,
    template: py`
      ${LER_CHANCES}

      # Calcule a chance de cada chamada acontecer e imprima as três linhas
    `,
    dica: 'Monte a lista das chances: 1, depois 1 − p₁, e daí em diante a anterior vezes 1 − p. As duas últimas linhas saem dela.',
    solucao: py`
      ${LER_CHANCES}

      chances = [1] + [(1 - p1) * (1 - p) ** (k - 2) for k in range(2, T + 1)]
      tokens = sum(chance * (700 + 180 * (k - 1)) for k, chance in enumerate(chances, start=1))
      print(f'sucesso em ate {T}: {1 - (1 - p1) * (1 - p) ** (T - 1):.3f}')
      print(f'chamadas esperadas: {sum(chances):.3f}')
      print(f'tokens de entrada esperados: {tokens:.0f}')
    `,
  },
];
