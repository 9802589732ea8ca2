/*
 * Builds a set of programming exercises in which a learner writes Python to measure language model
 * output: rater agreement, paired verdicts, prompt regressions, bot versions, run noise and an
 * arena ranking. Each entry joins a Portuguese statement, a starter template, a hint, test inputs
 * and a reference Python solution, all held as data that this TypeScript never executes. Five
 * entries feed their cases in as Python variable assignments, and the regression one reads
 * standard input instead. The bot exercise also relies on a shared Python prelude that generates
 * its data, and the ranking takes its first input from measurements imported from the project
 * content.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';
import { medidas } from '../projetos/avaliacao-llm';

/** Dez perguntas de uma loja, as saídas de duas versões de um bot e um juiz simulado. */
const SUPORTE = py`
  import json
  import random

  _BASE = [
      ('Qual o prazo de troca?', '30 dias', 'O prazo de troca é de 30 dias após a entrega.', ['trocas#1']),
      ('Posso parcelar no boleto?', 'à vista', 'No boleto, o pagamento é só à vista.', ['pagamento#2']),
      ('Quando o Pix é confirmado?', 'na hora', 'O Pix é confirmado na hora em que o banco aprova.', ['pagamento#4']),
      ('O frete é grátis?', 'R$ 199', 'O frete é grátis acima de R$ 199 para o Sudeste.', ['frete#1']),
      ('Como cancelo o pedido?', 'Meus pedidos', 'Cancele no app, em Meus pedidos, até o envio.', ['pedidos#3']),
      ('Onde está a nota fiscal?', 'e-mail', 'A nota fiscal vai por e-mail em até 24 h.', ['pedidos#5']),
      ('Posso trocar o tamanho?', 'primeira troca', 'Sim, a primeira troca de tamanho é grátis.', ['trocas#2']),
      ('O que é o erro P-201?', 'cache', 'O erro P-201 some ao limpar o cache do app.', ['app#7']),
      ('Vocês entregam no sábado?', 'sábado', 'Sim, entregamos no sábado nas capitais.', ['frete#4']),
      ('Como uso o cupom?', 'carrinho', 'Digite o cupom no carrinho, antes de pagar.', ['cupons#1']),
  ]

  def _saida(r, certa, fontes, p):
      acerta, quebra, longa, cita = [r.random() < chance for chance in p]
      texto = certa if acerta else 'Não tenho certeza; fale com o atendimento.'
      if longa:
          texto += ' Lembramos que todas as compras seguem as condições gerais da nossa marca.' * 4
      saida = json.dumps({'resposta': texto, 'fontes': fontes if cita else ['blog#9']}, ensure_ascii=False)
      return saida[:-4] if quebra else saida

  def _gerar(seed, p1, p2):
      r = random.Random(seed)
      return [{'pergunta': pergunta, 'chave': chave, 'fontes_validas': fontes,
               'v1': _saida(r, certa, fontes, p1), 'v2': _saida(r, certa, fontes, p2)}
              for pergunta, chave, certa, fontes in _BASE]

  def juiz(caso, resposta):
      if caso['chave'].lower() not in resposta.lower():
          return 2
      return 5 if len(resposta) <= 300 else 3
`;

/**
 * Wraps each Python snippet in its own test case object, keeping the order, which matters because
 * the statements quote the output of the first case. No expected output is attached here. A
 * snippet may use names from the exercise's own setup, as the bot cases do with _gerar and json,
 * so that setup has to run first. In _gerar, both versions draw from one seeded generator, v1
 * before v2 for each question, with four draws per output in the order acerta, quebra, longa,
 * cita. Adding, dropping or reordering draws therefore changes the generated cases even when the
 * seeds stay the same.
 */
const casos = (...setups: string[]) => setups.map((setup) => ({ setup }));

/**
 * Shared by the statement of al-03, as its worked example, and by that exercise's first test case,
 * so one edit reaches both. The expected text is written by hand and must follow any change to the
 * input or to the printed format. With a limit of 0.10, pix goes from 3/3 to 2/3, and 0.667 is
 * below 0.90, so it is marked PIOROU. Both versions still pass 5 of 7 cases overall, which shows
 * why the verdict depends on categories and not on the overall rate. Categories print in order of
 * first appearance, hence troca, pix, frete.
 */
const quedaNoPix = {
  stdin: '0.10\ntroca 1 1\ntroca 0 1\npix 1 1\npix 1 0\npix 1 1\nfrete 0 0\nfrete 1 1\n',
  esperado: py`
    troca: v1=0.50 v2=1.00 (+0.50)
    pix: v1=1.00 v2=0.67 (-0.33) PIOROU
    frete: v1=0.50 v2=0.50 (+0.00)
    geral: v1=0.71 v2=0.71
    resultado: reprovado (piorou: pix)
  `,
};

/**
 * Turns each measured entry into Python dictionary source, such as 'm1': (1183, 1201, 1222), for
 * the first case of al-06. The three numbers must stay in the order lower limit, score, upper
 * limit, because the solution unpacks them by position. Names go between single quotes unescaped,
 * so they must not contain a quote or backslash. The statement quotes this case's output as fixed
 * text, so new measurements require updating it too. There m3 ties with m2 at position 2: its
 * upper limit 1146 is below only m1's lower limit 1183, since m2's is 1131.
 */
const arena = Object.entries(medidas.arena).map(([modelo, notas]) => `'${modelo}': (${notas.join(', ')})`);

/**
 * Several cases pin down boundaries that the solutions must keep. In al-03, the last input drops
 * from 8/10 to 7/10 with a limit of 0.10; floating point makes 0.8 - 0.1 slightly more than 0.7,
 * so without the 1e-12 margin an allowed drop would be marked PIOROU. In al-04, the handwritten
 * case has an answer of exactly 300 characters, which passes, a JSON list that raises TypeError
 * and an object without fontes that raises KeyError. Each version ends with one approval, so the
 * tie keeps v1. In al-01, identical single-label lists give pe = 1, where kappa has no value.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'al-01',
    titulo: 'Kappa de Cohen à mão',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        As listas <code>humano</code> e <code>juiz</code> têm os rótulos dados às mesmas respostas. Calcule po, a fração em
        que os dois concordam, e pe: para cada rótulo, multiplique a fração dele numa lista pela fração na outra, e some.
        O kappa é (po − pe) ÷ (1 − pe).
      </p>
      <p>Imprima os três e o valor de <code>cohen_kappa_score(humano, juiz)</code>, já importada, com 3 casas. No primeiro caso:</p>
      ${codigo('po=0.700\npe=0.540\nkappa=0.348\nsklearn=0.348')}
      <p>
        Se pe for 1 (a menos de 1e-12), a divisão não existe. No lugar das duas últimas linhas, imprima
        <code>kappa indefinido: um rótulo só</code>.
      </p>
    `,
    setup: 'from sklearn.metrics import cohen_kappa_score',
    casos: casos(
      "humano = ['aprova'] * 6 + ['reprova'] * 4\njuiz = ['aprova'] * 5 + ['reprova'] + ['aprova'] * 2 + ['reprova'] * 2",
      "humano = ['bom', 'bom', 'ruim', 'neutro', 'bom', 'ruim', 'neutro', 'bom']\njuiz = ['bom', 'neutro', 'ruim', 'neutro', 'bom', 'bom', 'neutro', 'bom']",
      "humano = ['s'] * 9 + ['n']\njuiz = ['s'] * 10",
      "humano = ['ok'] * 4\njuiz = ['ok'] * 4",
    ),
    tolerancia: null,
    template: '# só para ver os dados: apague antes de enviar\nprint(humano)\nprint(juiz)\n',
    dica: 'set(humano) | set(juiz) dá todos os rótulos, e lista.count(rotulo) conta cada um.',
    solucao: py`
      n = len(humano)
      po = sum(h == j for h, j in zip(humano, juiz)) / n
      pe = sum((humano.count(r) / n) * (juiz.count(r) / n) for r in set(humano) | set(juiz))
      print(f'po={po:.3f}')
      print(f'pe={pe:.3f}')
      if abs(1 - pe) < 1e-12:
          print('kappa indefinido: um rótulo só')
      else:
          print(f'kappa={(po - pe) / (1 - pe):.3f}')
          print(f'sklearn={cohen_kappa_score(humano, juiz):.3f}')
    `,
  },
  {
    id: 'al-02',
    titulo: 'Par a par, com a troca de posição',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Cada tupla de <code>vereditos</code> traz dois julgamentos do mesmo par: com A na primeira posição e, depois, com B
        na primeira. Cada um é <code>'primeira'</code>, <code>'segunda'</code> ou <code>'empate'</code>.
      </p>
      <p>
        Traduza os dois para A, B ou empate. Se forem iguais, esse é o resultado. Se não, o par é inconsistente e conta
        como empate. A taxa de A, com 3 casas, é (vitórias de A + empates ÷ 2) ÷ pares. A última linha conta os julgamentos
        um a um, nas duas ordens, sem os que deram <code>'empate'</code>. No primeiro caso:
      </p>
      ${codigo('vitorias A: 2\nvitorias B: 1\nempates: 2 (inconsistentes: 1)\ntaxa de vitoria de A: 0.600\nprimeira posicao venceu em 5 de 8')}
    `,
    setup: '',
    casos: casos(
      "vereditos = [('primeira', 'segunda'), ('primeira', 'primeira'), ('segunda', 'primeira'), ('empate', 'empate'), ('primeira', 'segunda')]",
      "vereditos = [('primeira', 'primeira')] * 4 + [('segunda', 'primeira'), ('primeira', 'segunda'), ('primeira', 'empate')]",
      "vereditos = [('segunda', 'primeira')] * 2 + [('primeira', 'segunda'), ('empate', 'segunda')]",
    ),
    tolerancia: null,
    template: '# só para ver os dados: apague antes de enviar\nfor par in vereditos:\n    print(par)\n',
    dica: 'Faça um dicionário de tradução para cada ordem. Para a última linha, junte todos os julgamentos numa lista só.',
    solucao: py`
      ida = {'primeira': 'A', 'segunda': 'B', 'empate': 'empate'}
      volta = {'primeira': 'B', 'segunda': 'A', 'empate': 'empate'}
      pares = [ida[x] if ida[x] == volta[y] else 'inconsistente' for x, y in vereditos]
      a, b = pares.count('A'), pares.count('B')
      empates = len(pares) - a - b
      decididos = [v for par in vereditos for v in par if v != 'empate']

      print(f'vitorias A: {a}')
      print(f'vitorias B: {b}')
      print(f'empates: {empates} (inconsistentes: {pares.count("inconsistente")})')
      print(f'taxa de vitoria de A: {(a + empates / 2) / len(pares):.3f}')
      print(f'primeira posicao venceu em {decididos.count("primeira")} de {len(decididos)}')
    `,
  },
  {
    id: 'al-03',
    titulo: 'Teste de regressão de um prompt',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada é a queda tolerada. Cada uma das outras é um caso, <code>categoria v1 v2</code>, com 1
        se a versão passou e 0 se não passou. Ignore as linhas em branco.
      </p>
      <p>
        Para cada categoria, na ordem em que aparece, imprima as duas taxas e a diferença, com sinal e 2 casas. Acrescente
        <code>PIOROU</code> se a queda, sem arredondar, passa do limite: <code>t2 &lt; t1 - limite - 1e-12</code>. Depois
        vêm as taxas de todos os casos juntos e o resultado: <code>resultado: aprovado</code>, ou reprovado, com as
        categorias que pioraram, na mesma ordem, separadas por vírgula e espaço.
      </p>
      <p>Repare no segundo caso de teste: a taxa geral sobe, e a mudança é reprovada.</p>
      ${exemplo(quedaNoPix)}
    `,
    setup: '',
    casos: [
      quedaNoPix,
      {
        stdin:
          '0.20\nfora_do_escopo 1 0\nfora_do_escopo 1 0\nfora_do_escopo 1 1\ntroca 0 1\ntroca 0 1\ntroca 0 1\ntroca 1 1\nfrete 0 1\n',
      },
      { stdin: '0.05\nsenha 1 1\n\nsenha 0 1\nconta 1 1\n' },
      { stdin: `0.20\n${'troca 1 1\n'.repeat(9)}troca 1 0\n` },
      { stdin: `0.10\n${'troca 1 1\n'.repeat(7)}troca 1 0\ntroca 0 0\ntroca 0 0\n` },
    ],
    tolerancia: null,
    template: py`
      import sys

      linhas = sys.stdin.read().splitlines()
      limite = float(linhas[0])
    `,
    dica: 'Guarde num dicionário a lista de pares (v1, v2) de cada categoria. Compare as taxas exatas e arredonde só ao imprimir.',
    solucao: py`
      import sys

      linhas = [linha for linha in sys.stdin.read().splitlines() if linha.strip()]
      limite = float(linhas[0])
      categorias = {}
      for linha in linhas[1:]:
          categoria, v1, v2 = linha.split()
          categorias.setdefault(categoria, []).append((int(v1), int(v2)))

      def taxas(pares):
          return [sum(versao) / len(pares) for versao in zip(*pares)]

      pioraram = []
      for categoria, pares in categorias.items():
          t1, t2 = taxas(pares)
          piorou = t2 < t1 - limite - 1e-12
          if piorou:
              pioraram.append(categoria)
          print(f'{categoria}: v1={t1:.2f} v2={t2:.2f} ({t2 - t1:+.2f})' + (' PIOROU' if piorou else ''))

      t1, t2 = taxas([par for pares in categorias.values() for par in pares])
      print(f'geral: v1={t1:.2f} v2={t2:.2f}')
      print(f'resultado: reprovado (piorou: {", ".join(pioraram)})' if pioraram else 'resultado: aprovado')
    `,
  },
  {
    id: 'al-04',
    titulo: 'Qual versão do bot de suporte vai para produção?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o time reescreveu o prompt do bot de suporte e quer publicá-lo hoje. Cada dicionário de
        <code>casos</code> tem a <code>pergunta</code>, as <code>fontes_validas</code> e as saídas <code>v1</code> e
        <code>v2</code>: textos que deveriam ser um JSON com <code>resposta</code> e <code>fontes</code>.
      </p>
      <p>
        Uma saída que não é um objeto JSON com os dois campos não passa em nada e não vai ao juiz. Nas outras, confira três
        coisas: alguma fonte citada é válida; a resposta tem até 300 caracteres; <code>juiz(caso, resposta)</code>, um juiz
        simulado, dá pelo menos 4. É aprovada a que passa nas três. Imprima uma linha para a v1 e outra para a v2, neste
        formato:
      </p>
      ${codigo('v1: json=9/10 fonte=8/10 tamanho=7/10 juiz>=4=6/10 aprovados=5/10')}
      <p>Por fim, imprima a decisão:</p>
      <ul>
        <li><code>decisao: v2 vai para producao</code>, se a v2 tem mais aprovados e pelo menos tantos JSON válidos quanto a v1;</li>
        <li><code>decisao: revisar a v2 (aprova mais, mas quebra mais o JSON)</code>, se tem mais aprovados e menos JSON válidos;</li>
        <li><code>decisao: manter a v1</code>, nos outros casos, inclusive no empate.</li>
      </ul>
    `,
    setup: SUPORTE,
    casos: casos(
      'casos = _gerar(4, (0.7, 0.0, 0.1, 0.8), (0.95, 0.0, 0.1, 0.95))',
      'casos = _gerar(7, (0.7, 0.0, 0.2, 0.8), (0.95, 0.35, 0.0, 0.95))',
      'casos = _gerar(2, (0.85, 0.0, 0.1, 0.9), (0.6, 0.1, 0.4, 0.7))',
      py`
        _longa = 'O prazo de troca é de 30 dias.'.ljust(300, '!')
        casos = [
            {'pergunta': 'Qual o prazo de troca?', 'chave': '30 dias', 'fontes_validas': ['trocas#1'],
             'v1': json.dumps({'resposta': _longa, 'fontes': ['blog#9', 'trocas#1']}), 'v2': '["30 dias"]'},
            {'pergunta': 'Posso parcelar no boleto?', 'chave': 'à vista', 'fontes_validas': ['pagamento#2'],
             'v1': '{"resposta": "Só à vista."}', 'v2': '{"resposta": "Só à vista.", "fontes": ["pagamento#2"]}'},
        ]
      `,
    ),
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for caso in casos[:2]:
          print(caso['pergunta'], caso['fontes_validas'])
          print('  v1:', caso['v1'][:80])
          print('  v2:', caso['v2'][:80])
    `,
    dica: 'Leia o JSON e os dois campos dentro de um try que pega JSONDecodeError, KeyError e TypeError; no except, pule o caso.',
    solucao: py`
      import json

      def avaliar(versao):
          contagem = dict.fromkeys(['json', 'fonte', 'tamanho', 'juiz>=4', 'aprovados'], 0)
          for caso in casos:
              try:
                  saida = json.loads(caso[versao])
                  resposta, fontes = saida['resposta'], saida['fontes']
              except (json.JSONDecodeError, KeyError, TypeError):
                  continue
              fonte = any(f in caso['fontes_validas'] for f in fontes)
              curta = len(resposta) <= 300
              boa = juiz(caso, resposta) >= 4
              for nome, passou in zip(contagem, [True, fonte, curta, boa, fonte and curta and boa]):
                  contagem[nome] += passou
          print(f'{versao}:', *(f'{nome}={n}/{len(casos)}' for nome, n in contagem.items()))
          return contagem

      v1, v2 = avaliar('v1'), avaliar('v2')
      if v2['aprovados'] <= v1['aprovados']:
          print('decisao: manter a v1')
      elif v2['json'] >= v1['json']:
          print('decisao: v2 vai para producao')
      else:
          print('decisao: revisar a v2 (aprova mais, mas quebra mais o JSON)')
    `,
  },
  {
    id: 'al-05',
    titulo: 'A diferença passa do ruído entre execuções?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        As listas <code>a</code> e <code>b</code> têm a acurácia, em %, de cada execução das versões A e B. Podem ter
        tamanhos diferentes. Calcule a média e o desvio padrão amostral s (n − 1 no denominador) de cada uma, a diferença
        das médias e o erro padrão dela, ep = √(s<sub>A</sub>² ÷ n<sub>A</sub> + s<sub>B</sub>² ÷ n<sub>B</sub>).
      </p>
      <p>
        A decisão, com os valores sem arredondar, é <code>B melhor</code> se a diferença passa de 2 ep, <code>A melhor</code>
        se fica abaixo de −2 ep e <code>dentro do ruído</code> no resto. Use 2 casas. Copie daqui o rótulo
        <code>B − A</code>: o sinal dele não é o hífen do teclado. No primeiro caso:
      </p>
      ${codigo('A: média 76.40, desvio 1.78 (5 execuções)\nB: média 78.30, desvio 1.82 (5 execuções)\ndiferença B − A: 1.90 pontos, ep: 1.14\ndecisão: dentro do ruído')}
    `,
    setup: '',
    casos: casos(
      'a = [77.0, 74.5, 79.0, 76.5, 75.0]\nb = [78.5, 77.0, 80.5, 76.0, 79.5]',
      'a = [81.0, 80.5, 81.5, 80.0, 81.0, 80.5]\nb = [83.5, 84.0, 83.0, 84.5, 83.5, 84.0]',
      'a = [90.0, 91.0, 89.5]\nb = [86.0, 85.5, 87.0, 86.5]',
    ),
    tolerancia: null,
    template: 'print(sum(a) / len(a), sum(b) / len(b))  # só para ver os dados: apague antes de enviar\n',
    dica: 'statistics.stdev já divide por n − 1.',
    solucao: py`
      from statistics import mean, stdev

      for nome, notas in [('A', a), ('B', b)]:
          print(f'{nome}: média {mean(notas):.2f}, desvio {stdev(notas):.2f} ({len(notas)} execuções)')

      diferenca = mean(b) - mean(a)
      ep = (stdev(a) ** 2 / len(a) + stdev(b) ** 2 / len(b)) ** 0.5
      print(f'diferença B − A: {diferenca:.2f} pontos, ep: {ep:.2f}')
      if diferenca > 2 * ep:
          print('decisão: B melhor')
      elif diferenca < -2 * ep:
          print('decisão: A melhor')
      else:
          print('decisão: dentro do ruído')
    `,
  },
  {
    id: 'al-06',
    titulo: 'O ranking com empates de verdade',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> você vai publicar o ranking de uma arena e não quer anunciar diferenças que podem ser
        acaso. O dicionário <code>notas</code> leva cada modelo à tupla (limite inferior, nota, limite superior) de um
        intervalo de 95%.
      </p>
      <p>
        A posição de um modelo é 1 mais o número de modelos claramente melhores: aqueles cujo limite inferior é maior que o
        limite superior dele. Imprima da maior nota para a menor (no empate, em ordem alfabética), sem casas decimais. A
        última linha traz todos os da posição 1, na mesma ordem, separados por vírgula e espaço. No primeiro caso:
      </p>
      ${codigo('1. m1: 1201 (1183 a 1222)\n2. m2: 1152 (1131 a 1171)\n2. m3: 1129 (1113 a 1146)\n4. m4: 1051 (1039 a 1067)\n5. m5: 1000 (1000 a 1000)\nposição 1: m1')}
      <p>As posições nem sempre saem em ordem: um modelo com poucos votos tem um intervalo tão largo que ninguém o supera.</p>
    `,
    setup: '',
    casos: casos(
      `notas = {${arena.join(', ')}}`,
      "notas = {'gama': (1190, 1200, 1210), 'alfa': (1240, 1260, 1280), 'delta': (1100, 1150, 1245), 'beta': (1235, 1255, 1275)}",
      "notas = {'y': (990, 1000, 1010), 'x': (990, 1000, 1010)}",
    ),
    tolerancia: null,
    template:
      '# só para ver os dados: apague antes de enviar\nfor modelo, intervalo in notas.items():\n    print(modelo, intervalo)\n',
    dica: 'Ordene pela chave (-nota, nome). Para a posição, conte os limites inferiores acima do limite superior do modelo.',
    solucao: py`
      primeiros = []
      for modelo in sorted(notas, key=lambda m: (-notas[m][1], m)):
          li, nota, ls = notas[modelo]
          posicao = 1 + sum(inferior > ls for inferior, _, _ in notas.values())
          print(f'{posicao}. {modelo}: {nota:.0f} ({li:.0f} a {ls:.0f})')
          if posicao == 1:
              primeiros.append(modelo)
      print('posição 1:', ', '.join(primeiros))
    `,
  },
];
