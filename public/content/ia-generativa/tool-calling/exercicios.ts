/*
 * Six Python exercises on tool calling, each with a statement, input cases, a starting template, a
 * hint and a reference solution. Three of them (tc-01, tc-02, tc-04) receive Python variables,
 * built from a common setup plus a setup per case, and the other three read standard input. The
 * constants above the list hold what more than one place needs: the Python data that the setups
 * use, the example cases and the input-reading snippets. They are interpolated while the module
 * loads, so they must be declared before the list. Changing one changes both the text the student
 * sees and the code that runs.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Each property maps straight to a type name, without the nested object that JSON Schema would
 * use, and the tc-01 solution looks that name up in its TIPOS table. A new type name therefore
 * needs an entry there too, or a call that fills the field ends in KeyError. The order of the keys
 * matters, because only the first error is printed: with peso_kg as "2" and cep as 50000, both
 * types are wrong, but cep is reported, since it comes first in properties. The field urgente is
 * not in required, so a chamado with only assunto is valid.
 */
const ESQUEMAS = py`
  import json

  ESQUEMAS = {
      'consultar_pedido': {'properties': {'numero': 'integer'}, 'required': ['numero']},
      'calcular_frete': {'properties': {'cep': 'string', 'peso_kg': 'number'}, 'required': ['cep', 'peso_kg']},
      'abrir_chamado': {'properties': {'assunto': 'string', 'urgente': 'boolean'}, 'required': ['assunto']},
  }
`;

/**
 * The solution of tc-02 calls these with **bloco['input'], so the parameter names are part of the
 * data: renaming peso_kg would turn good calls into errors. The number 999 exists to raise an
 * exception whose message must appear after "Erro: ". The freight for 2 kg is 10 + 4.5 × 2,
 * printed as R$ 19.00. When a case sends the weight as the text '2', the multiplication raises
 * TypeError, and that also has to become a result instead of stopping the loop. One case adds an
 * entry to FUNCOES, so this setup has to run before the one of the case.
 */
const FUNCOES = py`
  import json

  def consultar_pedido(numero):
      if numero == 999:
          raise TimeoutError('o sistema de pedidos não respondeu em 5 s')
      return f'pedido {numero}: em trânsito'

  def calcular_frete(cep, peso_kg):
      return f'R$ {10 + 4.5 * peso_kg:.2f} para {cep}'

  FUNCOES = {'consultar_pedido': consultar_pedido, 'calcular_frete': calcular_frete}
`;

/**
 * Both versions list the same tools in the same order, and that order decides ties, because max
 * returns the first key with the highest score. In "O app trava quando abro a fatura", v2 gives
 * one point to abrir_chamado (trava) and one to segunda_via_boleto (fatura), and the first wins,
 * which is right. In "Tive um problema com o pagamento do boleto" the same tie gives the wrong
 * tool. Keywords must be single lowercase words, since they are compared with whole words of the
 * lowercased text: "pedidos" does not match "pedido". In the first case v1 gets 3 of 7 and v2 gets
 * 6 of 7.
 */
const DESCRICOES = py`
  import re

  DESCRICOES_V1 = {
      'consultar_pedido': ['pedido'],
      'calcular_frete': ['frete'],
      'abrir_chamado': ['problema'],
      'segunda_via_boleto': ['boleto'],
  }
  DESCRICOES_V2 = {
      'consultar_pedido': ['pedido', 'encomenda', 'chegou', 'rastrear', 'entrega'],
      'calcular_frete': ['frete', 'cep', 'envio', 'custa', 'entregar'],
      'abrir_chamado': ['problema', 'erro', 'trava', 'defeito', 'reclamação'],
      'segunda_via_boleto': ['boleto', 'fatura', 'pagar', 'vencido', 'via'],
  }
`;

/**
 * The same object feeds the example in the statement and the first case, so what the student reads
 * cannot drift from what is run. Here there are up to 3 attempts, an initial wait of 1 s and a
 * timeout of 2 s. The first duration, 0.4, fits in the timeout, so the loop stops there, and a
 * single duration is enough even though three attempts are allowed. The expected text is written
 * by hand: if the messages or the rounding in the solution change, it has to change with them,
 * including the final line break that print leaves.
 */
const dePrimeira = {
  stdin: '3 1 2\n0.4\n',
  esperado: 'tentativa 1: ok em 0.4 s\nsucesso na tentativa 1, tempo total 0.4 s\n',
};
/**
 * Three attempts with a = b = 0.1. Nothing is created only if all three fail cleanly, 0.1³ =
 * 0.001, hence 0.9990. Exactly one refund comes from a success after zero, one or two clean
 * failures, 0.8 × (1 + 0.1 + 0.01) = 0.888, or from one lost response and two clean failures in
 * any order, 3 × 0.1 × 0.01 = 0.003. What remains, 1 − 0.001 − 0.891, is the 0.1080 of duplicates.
 * Another case uses n = 1, where a duplicate is impossible and the second sum must come out as
 * 0.0000.
 */
const tresTentativas = {
  stdin: '0.1 0.1 3\n',
  esperado: 'criado ao menos uma vez: 0.9990\nduplicado sem chave: 0.1080\n',
};
/**
 * The sequential time adds everything, 300 + 250 + 400 + 900 = 1850. With dependencies, the three
 * queries start together, the slowest ends at 400, and the answer takes 900 more, which gives
 * 1300. The dependencies are joined by commas with no spaces, because the reading code splits each
 * line on whitespace and unpacks exactly three fields. In the second case the critical path is
 * busca, cliente, historico and resposta, 200 + 150 + 300 + 800 = 1450 against 1550 in sequence.
 * The third lists c before the call it depends on and has a blank line, so input order cannot be
 * relied on.
 */
const tresConsultas = {
  stdin: 'pedido 300 -\nfatura 250 -\nchamado 400 -\nresposta 900 pedido,fatura,chamado\n',
  esperado: 'sequencial: 1850 ms\nrespeitando dependencias: 1300 ms\n',
};

/**
 * Goes into both the template and the solution of tc-03, so the names defined here are the ones
 * the solution uses. The attempt limit is an int because it feeds range; the times are floats. The
 * list may be longer than what is consumed, but it needs one duration for each attempt made, read
 * at index n − 1. For '4 0.5 3' with 5, 4.2, 1.1 and 0.9, the total is 3 + 0.5 + 3 + 1 + 1.1 = 8.6
 * s, and the last duration is never used. A duration equal to the timeout counts as success, which
 * the case with 1.5 and 1.5 exercises.
 */
const LER_TENTATIVAS = py`
  campos = input().split()
  tentativas, espera, timeout = int(campos[0]), float(campos[1]), float(campos[2])
  duracoes = [float(d) for d in input().split()]
`;

/**
 * Only a and b are read; the chance of a complete success is derived as 1 − a − b, so their sum
 * must not pass 1. The solution uses n as the depth of a recursion: every attempt opens two
 * branches that continue, clean failure and lost response, and one that ends. That gives 2ⁿ⁺¹ − 1
 * endings, 15 for n = 3 and 31 for n = 4, so the cases must keep n small. The path probability is
 * multiplied on the way down, and running out of attempts is also an ending, with whatever number
 * of refunds was already created.
 */
const LER_CHANCES = py`
  campos = input().split()
  a, b, n = float(campos[0]), float(campos[1]), int(campos[2])
`;

/**
 * Uses sys without importing it, so the template and the solution of tc-06 import it before this
 * snippet. All the lines are read before anything is computed, because a call may appear before
 * its dependencies. The dash becomes an empty list, and then max with default=0 makes the call
 * start at instant zero. The recursive function fim needs every dependency to have its own line,
 * or the lookup raises KeyError, and it needs the graph to be free of cycles, or it never reaches
 * a base. The cache keeps a shared dependency, such as busca, from being recalculated on each
 * path.
 */
const LER_CHAMADAS = py`
  tempo, depende_de = {}, {}
  for linha in sys.stdin:
      if linha.strip():
          nome, ms, dependencias = linha.split()
          tempo[nome] = int(ms)
          depende_de[nome] = [] if dependencias == '-' else dependencias.split(',')
`;

/**
 * In tc-01 the order of the tests is part of the answer: {"cep": "50000-000", "peso": 2} lacks
 * peso_kg and has an unexpected peso, and only the missing field is printed. The solution compares
 * type(valor) because isinstance would accept True as an integer. In tc-02 the try covers one
 * block at a time, so a failing function still leaves a result for each id. In tc-04 a tie keeps
 * v1, since the comparison is strict. The regular expression in that solution needs the raw text
 * of the template, because an ordinary JavaScript template string would drop the backslash of \w.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'tc-01',
    titulo: 'Validar a chamada antes de executar',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O modelo pediu várias ferramentas. A lista <code>chamadas</code> traz pares (nome da ferramenta, argumentos em texto JSON).
        O dicionário <code>ESQUEMAS</code> diz o que cada ferramenta aceita. Por exemplo, <code>ESQUEMAS['abrir_chamado']</code> é:
      </p>
      ${codigo("{'properties': {'assunto': 'string', 'urgente': 'boolean'},\n 'required': ['assunto']}")}
      <p>Para cada chamada, faça os testes nesta ordem e imprima só o primeiro erro:</p>
      <ol>
        <li>O nome não está em <code>ESQUEMAS</code>: <code>erro: ferramenta desconhecida: &lt;nome&gt;</code>.</li>
        <li>
          O texto não é JSON: <code>erro: argumentos não são JSON</code>. É JSON, mas não é um objeto:
          <code>erro: argumentos devem ser um objeto</code>.
        </li>
        <li>Falta um campo de <code>required</code>, na ordem dessa lista: <code>erro: falta o campo &lt;campo&gt;</code>.</li>
        <li>
          Um campo não está em <code>properties</code>, na ordem do texto: <code>erro: campo inesperado &lt;campo&gt;</code>.
        </li>
        <li>
          Um campo tem o tipo errado, na ordem de <code>properties</code>:
          <code>erro: &lt;campo&gt; deveria ser &lt;tipo&gt;</code>. O tipo <code>integer</code> aceita inteiros;
          <code>number</code>, inteiros e decimais; <code>string</code>, textos. Um booleano só vale como <code>boolean</code>.
        </li>
      </ol>
      <p>
        Sem erro, imprima <code>ok: &lt;nome&gt;(&lt;args&gt;)</code>, com os argumentos escritos por
        <code>json.dumps(args, sort_keys=True, ensure_ascii=False)</code>. Na última linha, conte as válidas. No primeiro caso, sai:
      </p>
      ${codigo(
        'ok: consultar_pedido({"numero": 4521})\nerro: numero deveria ser integer\nerro: ferramenta desconhecida: rastrear\nerro: falta o campo peso_kg\nválidas: 1 de 4',
      )}
    `,
    setup: ESQUEMAS,
    casos: [
      {
        setup: py`
          chamadas = [
              ('consultar_pedido', '{"numero": 4521}'),
              ('consultar_pedido', '{"numero": "4521"}'),
              ('rastrear', '{}'),
              ('calcular_frete', '{"cep": "50000-000", "peso": 2}'),
          ]
        `,
      },
      {
        setup: py`
          chamadas = [
              ('calcular_frete', '{"peso_kg": 2.5, "cep": "01310-100"}'),
              ('abrir_chamado', '{"assunto": "app trava", "urgente": "sim"}'),
              ('abrir_chamado', '{"assunto": "boleto", "urgente": 0, "prioridade": 1}'),
              ('consultar_pedido', '{"numero": 4521'),
          ]
        `,
      },
      {
        setup: py`
          chamadas = [
              ('consultar_pedido', '{"numero": true}'),
              ('calcular_frete', '{"cep": "69000-000", "peso_kg": 3}'),
              ('abrir_chamado', '[1, 2]'),
          ]
        `,
      },
      {
        setup: py`
          chamadas = [
              ('rastrear', '{'),
              ('abrir_chamado', '{"assunto": "cobrança"}'),
              ('calcular_frete', '{"peso_kg": "2", "cep": 50000}'),
              ('calcular_frete', '{"cep": "50000-000", "peso_kg": true}'),
          ]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      import json

      for nome, texto in chamadas:
          print(nome, texto)  # Troque pelo primeiro erro, ou pela linha de ok
    `,
    dica: 'Uma função com um return por teste já para no primeiro erro. Cuidado: isinstance(True, int) é verdadeiro; type(valor) não confunde os dois.',
    solucao: py`
      import json

      TIPOS = {'integer': (int,), 'number': (int, float), 'string': (str,), 'boolean': (bool,)}

      def conferir(nome, texto):
          if nome not in ESQUEMAS:
              return f'erro: ferramenta desconhecida: {nome}'
          try:
              args = json.loads(texto)
          except json.JSONDecodeError:
              return 'erro: argumentos não são JSON'
          if not isinstance(args, dict):
              return 'erro: argumentos devem ser um objeto'

          esquema = ESQUEMAS[nome]
          for campo in esquema['required']:
              if campo not in args:
                  return f'erro: falta o campo {campo}'
          for campo in args:
              if campo not in esquema['properties']:
                  return f'erro: campo inesperado {campo}'
          for campo, tipo in esquema['properties'].items():
              if campo in args and type(args[campo]) not in TIPOS[tipo]:
                  return f'erro: {campo} deveria ser {tipo}'
          return f'ok: {nome}({json.dumps(args, sort_keys=True, ensure_ascii=False)})'

      validas = 0
      for nome, texto in chamadas:
          linha = conferir(nome, texto)
          validas += linha.startswith('ok')
          print(linha)
      print(f'válidas: {validas} de {len(chamadas)}')
    `,
  },
  {
    id: 'tc-02',
    titulo: 'Executar chamadas em paralelo e devolver os resultados',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Numa só resposta, o modelo pode pedir várias ferramentas. Todos os resultados voltam juntos, numa mensagem, inclusive os
        erros. Monte essa mensagem. Aqui, basta executar uma função depois da outra.
      </p>
      <p>A lista <code>resposta</code> traz blocos de dois tipos:</p>
      ${codigo(
        "{'type': 'text', 'text': 'Vou verificar.'}\n{'type': 'tool_use', 'id': 'toolu_x1',\n 'name': 'consultar_pedido', 'input': {'numero': 7}}",
      )}
      <p>
        Pule os de texto. Para cada <code>tool_use</code>, na ordem, ache a função no dicionário <code>FUNCOES</code> e chame-a com
        o <code>input</code> como argumentos nomeados. O <code>content</code> do resultado é:
      </p>
      <ul>
        <li>o que a função devolveu, como texto;</li>
        <li><code>Erro: &lt;mensagem da exceção&gt;</code>, se ela levantou uma exceção;</li>
        <li><code>Erro: ferramenta desconhecida: &lt;nome&gt;</code>, se o nome não está em <code>FUNCOES</code>.</li>
      </ul>
      <p>
        Só os erros levam a chave <code>is_error</code>. Imprima a mensagem com
        <code>json.dumps(mensagem, indent=2, ensure_ascii=False)</code>, com as chaves na ordem do exemplo, e depois a contagem. Com
        outros dados, sairia:
      </p>
      ${codigo(py`
        {
          "role": "user",
          "content": [
            {
              "type": "tool_result",
              "tool_use_id": "toolu_x1",
              "content": "pedido 7: em trânsito"
            },
            {
              "type": "tool_result",
              "tool_use_id": "toolu_x2",
              "content": "Erro: ferramenta desconhecida: rastrear",
              "is_error": true
            }
          ]
        }
        resultados: 2, com erro: 1
      `)}
    `,
    setup: FUNCOES,
    casos: [
      {
        setup: py`
          resposta = [
              {'type': 'text', 'text': 'Vou ver o pedido e o frete.'},
              {'type': 'tool_use', 'id': 'toolu_a1', 'name': 'consultar_pedido', 'input': {'numero': 4521}},
              {'type': 'tool_use', 'id': 'toolu_a2', 'name': 'calcular_frete', 'input': {'cep': '50000-000', 'peso_kg': 2}},
          ]
        `,
      },
      {
        setup: py`
          resposta = [
              {'type': 'tool_use', 'id': 'toolu_b1', 'name': 'consultar_pedido', 'input': {'numero': 999}},
              {'type': 'tool_use', 'id': 'toolu_b2', 'name': 'cancelar_pedido', 'input': {'numero': 999}},
          ]
        `,
      },
      {
        setup: py`
          resposta = [
              {'type': 'tool_use', 'id': 'toolu_c1', 'name': 'calcular_frete', 'input': {'peso_kg': 1.2, 'cep': '69000-000'}},
              {'type': 'text', 'text': 'Já volto com o valor.'},
          ]
        `,
      },
      {
        setup: py`
          FUNCOES['contar_itens'] = lambda numero: 3
          resposta = [
              {'type': 'tool_use', 'id': 'toolu_d1', 'name': 'contar_itens', 'input': {'numero': 4521}},
              {'type': 'tool_use', 'id': 'toolu_d2', 'name': 'calcular_frete', 'input': {'cep': '69000-000', 'peso_kg': '2'}},
          ]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      import json

      # só para ver os dados: apague antes de enviar
      for bloco in resposta:
          print(bloco)
    `,
    dica: "funcao(**bloco['input']) passa o dicionário como argumentos nomeados. Ponha o try dentro do laço, para que uma falha não impeça as outras chamadas.",
    solucao: py`
      import json

      def executar(bloco):
          resultado = {'type': 'tool_result', 'tool_use_id': bloco['id']}
          nome = bloco['name']
          if nome not in FUNCOES:
              return {**resultado, 'content': f'Erro: ferramenta desconhecida: {nome}', 'is_error': True}
          try:
              return {**resultado, 'content': str(FUNCOES[nome](**bloco['input']))}
          except Exception as erro:
              return {**resultado, 'content': f'Erro: {erro}', 'is_error': True}

      resultados = [executar(bloco) for bloco in resposta if bloco['type'] == 'tool_use']
      mensagem = {'role': 'user', 'content': resultados}
      print(json.dumps(mensagem, indent=2, ensure_ascii=False))
      com_erro = sum('is_error' in resultado for resultado in resultados)
      print(f'resultados: {len(resultados)}, com erro: {com_erro}')
    `,
  },
  {
    id: 'tc-03',
    titulo: 'Timeout, retentativa e backoff',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Uma API lenta não pode travar o atendimento. Você desiste de cada tentativa depois de um prazo, o <em>timeout</em>, e
        espera um pouco antes da seguinte. A espera dobra a cada falha: é o <em>backoff exponencial</em>.
      </p>
      <p>
        A primeira linha traz o máximo de tentativas, a espera inicial e o timeout. A segunda traz quanto a API levaria em cada
        tentativa; há durações para todas as que chegam a ser feitas. Os tempos estão em segundos. Some o tempo total, tentativa
        por tentativa (N = 1, 2…):
      </p>
      <ul>
        <li>
          Se a duração é menor ou igual ao timeout, some-a, imprima <code>tentativa &lt;N&gt;: ok em &lt;duração&gt; s</code> e
          <code>sucesso na tentativa &lt;N&gt;, tempo total &lt;total&gt; s</code>, e pare.
        </li>
        <li>
          Se é maior, some o timeout e a espera, que vale espera inicial × 2<sup>N − 1</sup>. Imprima
          <code>tentativa &lt;N&gt;: timeout (&lt;timeout&gt; s), espera &lt;espera&gt; s</code>.
        </li>
        <li>
          Depois da última tentativa não há espera. Se ela também estoura, some o timeout e imprima
          <code>tentativa &lt;N&gt;: timeout (&lt;timeout&gt; s)</code> e
          <code>falhou após &lt;N&gt; tentativas, tempo total &lt;total&gt; s</code>.
        </li>
      </ul>
      <p>Todos os tempos saem com 1 casa decimal.</p>
      ${exemplo(dePrimeira)}
    `,
    setup: '',
    casos: [
      dePrimeira,
      { stdin: '4 0.5 3\n5 4.2 1.1 0.9\n' },
      // Só na terceira espera dobrar (1, 2, 4) se distingue de somar (1, 2, 3).
      { stdin: '4 1 2\n5 5 5 5\n' },
      { stdin: '2 0.2 1.5\n1.5 0.3\n' },
    ],
    tolerancia: null,
    template: py`
      ${LER_TENTATIVAS}

      # Percorra as tentativas, somando o tempo total
    `,
    dica: 'Uma tentativa que estoura custa o timeout, e não a duração: você desistiu antes de ela acabar.',
    solucao: py`
      ${LER_TENTATIVAS}

      total = 0
      for n in range(1, tentativas + 1):
          duracao = duracoes[n - 1]
          if duracao <= timeout:
              total += duracao
              print(f'tentativa {n}: ok em {duracao:.1f} s')
              print(f'sucesso na tentativa {n}, tempo total {total:.1f} s')
              break
          total += timeout
          if n < tentativas:
              pausa = espera * 2 ** (n - 1)
              total += pausa
              print(f'tentativa {n}: timeout ({timeout:.1f} s), espera {pausa:.1f} s')
          else:
              print(f'tentativa {n}: timeout ({timeout:.1f} s)')
              print(f'falhou após {tentativas} tentativas, tempo total {total:.1f} s')
    `,
  },
  {
    id: 'tc-04',
    titulo: 'A descrição nova escolhe melhor a ferramenta?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o assistente de uma loja vivia escolhendo a ferramenta errada, e a equipe reescreveu as
        descrições. Antes de gastar com o modelo, ela faz um teste barato, com um roteador que só conta palavras.
      </p>
      <p>
        <code>DESCRICOES_V1</code> (as antigas) e <code>DESCRICOES_V2</code> (as novas) levam de cada ferramenta à lista das
        palavras-chave da sua descrição. A lista <code>pedidos</code> traz pares (texto, ferramenta certa).
      </p>
      <ol>
        <li>As palavras de um texto são <code>set(re.findall(r'\\w+', texto.lower()))</code>.</li>
        <li>O escore de uma ferramenta é quantas das suas palavras-chave estão entre elas.</li>
        <li>
          Vence o maior escore. No empate, a ferramenta que vem primeiro no dicionário. Se o maior é 0, a escolha é
          <code>nenhuma</code>.
        </li>
      </ol>
      <p>
        Imprima a acurácia de cada versão, com 2 casas decimais, e os pedidos que a v2 erra, na ordem, recuados com dois espaços.
        Se ela não erra nenhum, escreva <code>nenhum</code>, com o mesmo recuo. Termine com <code>decisão: usar v2</code>, se ela
        acerta mais que a v1, ou com <code>decisão: manter v1</code>, se empata ou perde. Com outros dados, sairia:
      </p>
      ${codigo(
        'v1: acurácia 1/4 = 0.25\nv2: acurácia 3/4 = 0.75\nerros da v2:\n  Cadê minha compra? → nenhuma (certa: consultar_pedido)\ndecisão: usar v2',
      )}
    `,
    setup: DESCRICOES,
    casos: [
      {
        setup: py`
          pedidos = [
              ('Meu pedido 4521 ainda não chegou', 'consultar_pedido'),
              ('Quanto custa o envio para o CEP 50000-000?', 'calcular_frete'),
              ('O app trava quando abro a fatura', 'abrir_chamado'),
              ('Preciso da segunda via do boleto vencido', 'segunda_via_boleto'),
              ('Onde está minha encomenda?', 'consultar_pedido'),
              ('Qual o frete para entregar em Manaus?', 'calcular_frete'),
              ('Tive um problema com o pagamento do boleto', 'segunda_via_boleto'),
          ]
        `,
      },
      {
        setup: py`
          pedidos = [
              ('Quero rastrear a entrega do pedido', 'consultar_pedido'),
              ('A entrega ficou cara, quanto custa o frete?', 'calcular_frete'),
              ('Recebi o produto com defeito', 'abrir_chamado'),
              ('Meu boleto não abre, dá erro', 'abrir_chamado'),
              ('Como pagar a fatura?', 'segunda_via_boleto'),
          ]
        `,
      },
      { setup: "pedidos = [('Pedido 77', 'consultar_pedido'), ('Frete?', 'calcular_frete')]" },
      { setup: "pedidos = [('Os meus pedidos atrasaram', 'consultar_pedido')]" },
    ],
    tolerancia: null,
    template: py`
      import re

      # só para ver os dados: apague antes de enviar
      for texto, certa in pedidos:
          print(texto, '→', certa)
    `,
    dica: 'Escreva escolher(texto, descricoes) e use-a nas duas versões. max(escores, key=escores.get) devolve a primeira chave de maior valor.',
    solucao: py`
      import re

      def escolher(texto, descricoes):
          palavras = set(re.findall(r'\w+', texto.lower()))
          escores = {nome: len(palavras & set(chaves)) for nome, chaves in descricoes.items()}
          melhor = max(escores, key=escores.get)
          return melhor if escores[melhor] > 0 else 'nenhuma'

      erros = {}
      for versao, descricoes in [('v1', DESCRICOES_V1), ('v2', DESCRICOES_V2)]:
          erros[versao] = []
          for texto, certa in pedidos:
              escolhida = escolher(texto, descricoes)
              if escolhida != certa:
                  erros[versao].append(f'{texto} → {escolhida} (certa: {certa})')
          acertos = len(pedidos) - len(erros[versao])
          print(f'{versao}: acurácia {acertos}/{len(pedidos)} = {acertos / len(pedidos):.2f}')

      print('erros da v2:')
      for linha in erros['v2'] or ['nenhum']:
          print(f'  {linha}')
      print('decisão:', 'usar v2' if len(erros['v2']) < len(erros['v1']) else 'manter v1')
    `,
  },
  {
    id: 'tc-05',
    titulo: 'A conta da duplicidade',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Seu código tenta criar um reembolso até n vezes, sem chave de idempotência. A entrada traz a, b e n, numa linha. Cada
        tentativa termina de um destes jeitos:
      </p>
      <ul>
        <li>com probabilidade a, falha sem criar nada, e o código tenta de novo;</li>
        <li>com probabilidade b, cria o reembolso, mas a resposta se perde, e o código tenta de novo;</li>
        <li>com probabilidade 1 − a − b, cria o reembolso, a resposta chega e o código para.</li>
      </ul>
      <p>
        Sem sortear nada, percorra todos os caminhos possíveis, de até n tentativas. Some as probabilidades dos que criam ao menos
        um reembolso e, à parte, as dos que criam mais de um. Imprima as duas somas com 4 casas decimais.
      </p>
      ${exemplo(tresTentativas)}
    `,
    setup: '',
    casos: [tresTentativas, { stdin: '0.1 0.1 1\n' }, { stdin: '0.05 0.2 4\n' }],
    tolerancia: null,
    template: py`
      ${LER_CHANCES}

      # Percorra os caminhos e some as probabilidades
    `,
    dica: 'Use uma função recursiva que leva as tentativas restantes, os reembolsos já criados e a probabilidade do caminho. Um caminho acaba no sucesso ou quando as tentativas acabam.',
    solucao: py`
      ${LER_CHANCES}

      def caminhos(restam, criados, p):
          """Os pares (reembolsos criados, probabilidade) de todos os finais possíveis."""
          if restam == 0:
              return [(criados, p)]
          falha = caminhos(restam - 1, criados, p * a)
          resposta_perdida = caminhos(restam - 1, criados + 1, p * b)
          sucesso = [(criados + 1, p * (1 - a - b))]
          return falha + resposta_perdida + sucesso

      finais = caminhos(n, 0, 1.0)
      print(f'criado ao menos uma vez: {sum(p for criados, p in finais if criados >= 1):.4f}')
      print(f'duplicado sem chave: {sum(p for criados, p in finais if criados > 1):.4f}')
    `,
  },
  {
    id: 'tc-06',
    titulo: 'O caminho crítico',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Algumas chamadas precisam do resultado de outras. Cada linha da entrada traz o nome de uma chamada, a duração dela em
        milissegundos e as suas dependências, separadas por vírgula (<code>-</code>, se não há nenhuma). Uma chamada pode vir
        listada antes daquelas de que depende, e não há ciclos. Pule as linhas em branco.
      </p>
      <p>
        Imprima dois tempos, inteiros. O primeiro é o de fazer uma chamada de cada vez. No segundo, cada chamada começa assim que
        termina a última das suas dependências, e o total é o instante em que todas acabaram. O rótulo
        <code>dependencias</code> sai sem acento.
      </p>
      ${exemplo(tresConsultas)}
    `,
    setup: '',
    casos: [
      tresConsultas,
      {
        stdin:
          'busca 200 -\ncliente 150 busca\nhistorico 300 cliente\nfrete 100 busca\nresposta 800 historico,frete\n',
      },
      { stdin: 'c 100 b\n\na 100 -\nb 100 a\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      ${LER_CHAMADAS}

      # Calcule quando cada chamada termina
    `,
    dica: 'O fim de uma chamada é a duração dela mais o maior fim entre as dependências. Escreva isso como uma função recursiva; max(..., default=0) cuida de quem não depende de ninguém.',
    solucao: py`
      import sys
      from functools import cache

      ${LER_CHAMADAS}

      @cache
      def fim(nome):
          return tempo[nome] + max((fim(outra) for outra in depende_de[nome]), default=0)

      print(f'sequencial: {sum(tempo.values())} ms')
      print(f'respeitando dependencias: {max(fim(nome) for nome in tempo)} ms')
    `,
  },
];
