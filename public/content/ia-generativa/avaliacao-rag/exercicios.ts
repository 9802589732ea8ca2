/*
 * Supplies Python exercises on measuring a search and its answers: ranking metrics first, then
 * word overlap, a choice between two searches, agreement between two raters and the correction of
 * a judge's rate. Exercises in stdin mode parse their own input text, while those in variaveis
 * mode find their data in names already defined. In that second mode the exercise's setup has to
 * run before the case's, since cases of ar-04 call _gerar, which is defined there, and the
 * solution has to come last. The sample constants feed both a statement and its first case, so the
 * two can't drift apart.
 */
import type { Exercicio } from '../../../src/tipos';
import { exemplo, html, py } from '../../texto';

/**
 * Setup of ar-03, whose solution uses re and PARADAS without defining them. Entries must be
 * lowercase single words, because they are subtracted from the \w+ matches of lowercased text. The
 * set also decides which sentences count: in the last case "E o seu?" loses all its words and is
 * skipped, so the result is 1/2 = 0.50, while dropping 'seu' from the set would make it 1/3. 'não'
 * stays out, so in the third case it counts as a word absent from the context: 4 of 5 words match,
 * and 0.80 still passes the 0.7 limit.
 */
const PARADAS = py`
  import re

  PARADAS = {'a', 'o', 'as', 'os', 'de', 'da', 'do', 'das', 'dos', 'e', 'em', 'no', 'na', 'nos', 'nas', 'um',
             'uma', 'para', 'por', 'com', 'que', 'se', 'é', 'ao', 'à', 'seu', 'sua', 'até'}
`;

/** Um golden set de 12 perguntas e o que duas buscas devolvem para cada uma. */
const COMPARACAO = py`
  import random

  _PERGUNTAS = ['prazo de troca', 'estorno no cartão', 'frete grátis', 'erro P-201', 'cupom não aplicado',
                'alterar endereço', 'nota fiscal', 'pedido não chegou', 'parcelamento', 'pix aprovado',
                'produto com defeito', 'cancelar pedido']

  def _ranking(r, relevantes, posicoes):
      lista = [f'd{numero}' for numero in r.sample(range(100, 200), 10)]
      for relevante, posicao in zip(relevantes, posicoes):
          if posicao is not None:
              lista.insert(posicao - 1, relevante)
      return lista[:10]

  def _gerar(seed, ganho, perda=0.0):
      r = random.Random(seed)
      golden, atual, nova = [], {}, {}
      for n, pergunta in enumerate(_PERGUNTAS):
          relevantes = [f'd{n}a'] + ([f'd{n}b'] if r.random() < 0.3 else [])
          antes = [r.choice([1, 1, 2, 3, 4, 6, None]) for _ in relevantes]
          depois = []
          for posicao in antes:
              some = r.random() < (0.5 if posicao is None else perda)
              depois.append(None if some else max(1, (posicao or 8) - r.choice(ganho)))
          golden.append((pergunta, relevantes))
          atual[pergunta] = _ranking(r, relevantes, antes)
          nova[pergunta] = _ranking(r, relevantes, depois)
      return golden, atual, nova
`;

/**
 * With k = 2 the first question finds b among a and b, so recall is 1/1, and b sits in position 2,
 * so rr is 1/2. The second has only '-' after the bar; the solution removes that mark, finds no
 * relevant ids left and skips the question before adding to either list. That is why the means
 * divide by 1: counting p2 as zero would give 0.500 and 0.250. The skipped question still uses up
 * its number, since numbering runs over the non-empty lines. The final newline in esperado matches
 * the one that print leaves after its last line.
 */
const EXEMPLO_GOLDEN = {
  stdin: '2\na b c | b\nx y | -',
  esperado:
    'p1: recall@2=1.00 rr=0.50\np2: sem relevantes\nmedia: recall@2=1.000 mrr=0.500 (avaliadas: 1, sem relevantes: 1)\n',
};

/**
 * The raters agree in 6 of 8 positions, which gives 0.750. Each marks five of the eight as 1, so
 * chance agreement is 5/8 · 5/8 + 3/8 · 3/8 = 34/64, or 0.531, and kappa is (0.75 - 0.53125) /
 * 0.46875 = 0.467. The two disagreements go in opposite directions, which is why both fractions of
 * 1 stay equal. Both lines need the same number of labels: zip stops at the shorter one, while the
 * division uses the length of the first. When both raters give only 1, chance agreement is 1 and
 * the solution returns 1 instead of dividing by zero.
 */
const EXEMPLO_KAPPA = {
  stdin: '1 1 0 1 0 1 1 0\n1 0 0 1 0 1 1 1',
  esperado: 'concordancia 0.750 | esperada ao acaso 0.531 | kappa 0.467\n',
};

/**
 * The three numbers are the approved fraction, the sensitivity and the specificity, in that order;
 * swapping the last two keeps the denominator but changes the numerator. Here the denominator is
 * 0.96 + 0.65 - 1 = 0.61 and the numerator 0.772 + 0.65 - 1 = 0.422, so the rate is 0.6918,
 * printed as 69.2%. This sample stays inside 0 to 1, so the limits are exercised by the other
 * cases: 0.95 0.9 0.8 gives about 1.07 and is held at 100.0%, 0.1 0.9 0.8 goes negative and
 * becomes 0.0%, and 0.5 0.5 0.5 has denominator 0, so nothing is divided.
 */
const EXEMPLO_TAXA = {
  stdin: '0.772 0.96 0.65',
  esperado: 'juiz 77.2% -> corrigida 69.2%\n',
};

/**
 * In ar-02 the cut at k applies to both sums: grades 1, 0, 3 give 1/log2(2) + 3/log2(4) = 2.5, the
 * ideal order 3, 2, 1 gives 4.7619, hence 0.5250. In ar-04 perdidas can be counted from pioraram
 * alone, because an RR that falls to 0 was above 0 before. Its case with one loss and one gain
 * leaves both means equal, so only the perdidas test keeps the new search from being adopted. In
 * _gerar a fixed seed repeats the same data, and a negative value in ganho pushes a relevant id
 * further down.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ar-01',
    titulo: 'Recall@k e MRR de um golden set',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada é k. Cada uma das outras é uma pergunta: os ids que a busca devolveu, em
        ordem, uma barra vertical e os ids relevantes. Um <code>-</code> depois da barra diz que a base não tem
        trecho relevante para ela. Pule as linhas vazias e numere as perguntas a partir de 1.
      </p>
      <ol>
        <li>
          Se a pergunta não tem relevantes, imprima <code>p2: sem relevantes</code>. Ela fica fora das médias.
        </li>
        <li>
          Senão, imprima o recall@k e o RR com duas casas, como em <code>p1: recall@2=1.00 rr=0.50</code>. O
          recall@k é a fração dos relevantes que está entre os k primeiros. O RR é 1 ÷ a posição do primeiro
          relevante na lista inteira, ou 0 se nenhum veio.
        </li>
        <li>
          Por último, imprima as médias com três casas e quantas perguntas entraram e ficaram fora, como no
          exemplo. Se nenhuma entrou, imprima
          <code>media: sem perguntas avaliadas (sem relevantes: 1)</code>, com o número certo.
        </li>
      </ol>
      ${exemplo(EXEMPLO_GOLDEN)}
    `,
    setup: '',
    casos: [
      EXEMPLO_GOLDEN,
      { stdin: '3\nd1 d2 d3 d4 | d4 d9\nd6 d1 d7 | d6\nd2 d3 d8 | d1' },
      { stdin: '1\nt3 t1 t2 | t1 t2\nt9 t8 | t8' },
      { stdin: '5\na b | -' },
      { stdin: '2\na b c | c\n\nd e | e d\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      linhas = sys.stdin.read().splitlines()
      k = int(linhas[0])
    `,
    dica: "linha.split('|') separa os dois lados, e .split() separa os ids de cada um. Com os relevantes num set, set(recuperados[:k]) & relevantes dá os que vieram até k.",
    solucao: py`
      import sys

      linhas = sys.stdin.read().splitlines()
      k = int(linhas[0])
      perguntas = [linha for linha in linhas[1:] if linha.strip()]

      recalls, rrs = [], []
      for n, linha in enumerate(perguntas, start=1):
          recuperados, relevantes = [lado.split() for lado in linha.split('|')]
          relevantes = set(relevantes) - {'-'}
          if not relevantes:
              print(f'p{n}: sem relevantes')
              continue
          recall = len(set(recuperados[:k]) & relevantes) / len(relevantes)
          rr = next((1 / p for p, doc in enumerate(recuperados, start=1) if doc in relevantes), 0)
          print(f'p{n}: recall@{k}={recall:.2f} rr={rr:.2f}')
          recalls.append(recall)
          rrs.append(rr)

      avaliadas = len(recalls)
      fora = len(perguntas) - avaliadas
      if avaliadas:
          print(f'media: recall@{k}={sum(recalls) / avaliadas:.3f} mrr={sum(rrs) / avaliadas:.3f}',
                f'(avaliadas: {avaliadas}, sem relevantes: {fora})')
      else:
          print(f'media: sem perguntas avaliadas (sem relevantes: {fora})')
    `,
  },
  {
    id: 'ar-02',
    titulo: 'nDCG com relevância graduada',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um trecho pode responder à pergunta (grau 3), ajudar muito (2) ou ajudar pouco (1). O nDCG cobra que os
        melhores venham primeiro. Já existem <code>recuperados</code> (os ids, na ordem da busca),
        <code>relevancias</code> (um dicionário do id para o grau; quem não está nele tem grau 0) e
        <code>k</code>. O módulo <code>math</code> já está importado.
      </p>
      <ol>
        <li>
          Calcule o DCG: some grau ÷ log₂(posição + 1) nas k primeiras posições de <code>recuperados</code>,
          contadas de 1.
        </li>
        <li>
          Calcule o IDCG: a mesma soma para a ordem ideal, com todos os graus de <code>relevancias</code> do maior
          para o menor. Também aqui só contam os k primeiros.
        </li>
        <li>
          Imprima <code>DCG=2.5000</code>, <code>IDCG=4.7619</code> e <code>nDCG=0.5250</code>, um por linha e com
          quatro casas. O nDCG é o DCG dividido pelo IDCG.
        </li>
        <li>
          Se o IDCG for 0, a terceira linha é <code>nDCG indefinido: nenhum relevante</code>.
        </li>
      </ol>
    `,
    setup: 'import math',
    casos: [
      {
        setup: py`
          recuperados = ['t1', 't7', 't3', 't9', 't2']
          relevancias = {'t1': 1, 't3': 3, 't2': 2}
          k = 3
        `,
      },
      {
        setup: py`
          recuperados = ['t3', 't2', 't1']
          relevancias = {'t1': 1, 't3': 3, 't2': 2}
          k = 3
        `,
      },
      {
        setup: py`
          recuperados = ['a', 'b', 'c', 'd']
          relevancias = {'z': 2, 'd': 1}
          k = 4
        `,
      },
      {
        setup: py`
          recuperados = ['a', 'b']
          relevancias = {'a': 0}
          k = 2
        `,
      },
      {
        setup: py`
          recuperados = ['t1', 't3', 't2']
          relevancias = {'t1': 1, 't3': 3, 't2': 2}
          k = 2
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(recuperados)
      print(relevancias)
      print(k)
    `,
    dica: 'Escreva uma função dcg(graus) e chame-a duas vezes. relevancias.get(id, 0) dá 0 para quem não está no dicionário.',
    solucao: py`
      def dcg(graus):
          return sum(grau / math.log2(posicao + 1) for posicao, grau in enumerate(graus[:k], start=1))

      obtido = dcg([relevancias.get(doc, 0) for doc in recuperados])
      ideal = dcg(sorted(relevancias.values(), reverse=True))

      print(f'DCG={obtido:.4f}')
      print(f'IDCG={ideal:.4f}')
      print(f'nDCG={obtido / ideal:.4f}' if ideal else 'nDCG indefinido: nenhum relevante')
    `,
  },
  {
    id: 'ar-03',
    titulo: 'Fidelidade aproximada por sobreposição de palavras',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma primeira aproximação da fidelidade não precisa de LLM: uma frase da resposta passa se boa parte das
        palavras dela está no contexto. Já existem <code>contexto</code>, <code>resposta</code>,
        <code>limiar</code> e <code>PARADAS</code>, um conjunto de palavras que não contam, como "de" e "para". O
        módulo <code>re</code> já está importado.
      </p>
      <ol>
        <li>
          As palavras de um texto são o conjunto dos trechos <code>\\w+</code> dele em minúsculas, sem as de
          <code>PARADAS</code>.
        </li>
        <li>
          Separe a resposta em frases a cada <code>.</code>, <code>!</code> ou <code>?</code> e tire os espaços das
          pontas. Pule as que ficarem sem palavras; sempre sobra pelo menos uma.
        </li>
        <li>
          A cobertura de uma frase é a fração das palavras dela que também está no contexto. Imprima
          <code>[ok] O prazo é de 90 dias (1.00)</code> se a cobertura for maior ou igual a <code>limiar</code>;
          senão, o mesmo com <code>[??]</code>.
        </li>
        <li>
          Termine com as frases que passaram, o total e a razão: <code>fidelidade: 2/3 = 0.67</code>.
        </li>
      </ol>
      <p>
        Repare no terceiro caso: a resposta nega o que o contexto afirma, e mesmo assim passa. Por isso, em produção,
        quem julga a fidelidade é um LLM com uma rubrica.
      </p>
    `,
    setup: PARADAS,
    casos: [
      {
        setup: py`
          contexto = 'Produtos com defeito têm prazo de 90 dias. Leve o produto à assistência técnica autorizada.'
          resposta = ('O prazo é de 90 dias. Você pode levar o produto à assistência técnica. '
                      'A troca é feita na hora pelo vendedor.')
          limiar = 0.5
        `,
      },
      {
        setup: py`
          contexto = 'O reembolso no Pix cai em até 2 dias úteis após a aprovação.'
          resposta = 'O reembolso no Pix cai em até 2 dias úteis! Depois da aprovação.'
          limiar = 0.5
        `,
      },
      {
        setup: py`
          contexto = 'Nós aceitamos cartão de crédito em até 10 vezes sem juros.'
          resposta = 'Nós não aceitamos cartão de crédito.'
          limiar = 0.7
        `,
      },
      {
        setup: py`
          contexto = 'A troca é feita no balcão.'
          resposta = 'Troca, troca, troca pelo site!'
          limiar = 0.5
        `,
      },
      {
        setup: py`
          contexto = 'O desconto de 10 reais vale só no Pix.'
          resposta = 'O desconto é de 10 reais. E o seu? Até no cartão!'
          limiar = 0.5
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(re.split(r'[.!?]', resposta))  # só para ver os dados: apague antes de enviar
    `,
    dica: "Escreva palavras(texto), que devolve set(re.findall(r'\\w+', texto.lower())) - PARADAS. Com dois conjuntos, a & b são as palavras em comum.",
    solucao: py`
      def palavras(texto):
          return set(re.findall(r'\w+', texto.lower())) - PARADAS

      do_contexto = palavras(contexto)
      passaram = avaliadas = 0
      for frase in re.split(r'[.!?]', resposta):
          da_frase = palavras(frase)
          if not da_frase:
              continue
          cobertura = len(da_frase & do_contexto) / len(da_frase)
          passou = cobertura >= limiar
          print(f"[{'ok' if passou else '??'}] {frase.strip()} ({cobertura:.2f})")
          passaram += passou
          avaliadas += 1

      print(f'fidelidade: {passaram}/{avaliadas} = {passaram / avaliadas:.2f}')
    `,
  },
  {
    id: 'ar-04',
    titulo: 'A busca nova pode ir para produção?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o time trocou o modelo de embedding e diz que a busca melhorou. Antes de ir para
        produção, quem decide é o golden set.
      </p>
      <p>
        Já existem <code>golden</code> (pares com a pergunta e a lista dos ids relevantes), <code>atual</code> e
        <code>nova</code> (dicionários da pergunta para os ids que cada busca devolveu, em ordem).
      </p>
      <ol>
        <li>
          Para cada busca, <code>atual</code> primeiro, calcule em cada pergunta o recall@5 e o RR na lista inteira
          (0 se nenhum relevante veio). Imprima as médias com três casas:
          <code>atual: recall@5=0.750 mrr=0.512</code>.
        </li>
        <li>
          Na ordem do golden set, imprima cada pergunta cujo RR caiu, com duas casas:
          <code>piorou: nota fiscal (rr 1.00 -> 0.50)</code>. Se nenhuma caiu, <code>piorou: nenhuma</code>.
        </li>
        <li>
          Imprima <code>perdidas: 2</code>, o número de perguntas com RR maior que 0 na busca atual e igual a 0 na
          nova.
        </li>
        <li>
          Decida, com as médias arredondadas a três casas. Se as duas da nova são maiores ou iguais às da atual e
          nenhuma pergunta foi perdida, <code>decisao: adotar a nova</code>. Senão, se o MRR caiu e o recall@5 não subiu,
          <code>decisao: manter a atual</code>. Nos outros casos,
          <code>decisao: investigar as perguntas que pioraram</code>.
        </li>
      </ol>
    `,
    setup: COMPARACAO,
    casos: [
      { setup: 'golden, atual, nova = _gerar(3, [0, 1, 2, 3])' },
      { setup: 'golden, atual, nova = _gerar(8, [-2, -1, 0, 1])' },
      { setup: 'golden, atual, nova = _gerar(1, [0, 1, 2, 4], perda=0.2)' },
      // Um caso para cada parte da decisão: nada mudou; uma perdida com as médias iguais; só o recall caiu; só o MRR caiu;
      // o MRR caiu e o recall subiu.
      {
        setup: py`
          golden = [('frete', ['a'])]
          atual = nova = {'frete': ['x', 'a']}
        `,
      },
      {
        setup: py`
          golden = [('frete', ['a']), ('pix', ['b'])]
          atual = {'frete': ['x', 'a'], 'pix': ['x', 'y']}
          nova = {'frete': ['x', 'y'], 'pix': ['x', 'b']}
        `,
      },
      {
        setup: py`
          golden = [('frete', ['a', 'b'])]
          atual = {'frete': ['x', 'a', 'b']}
          nova = {'frete': ['a', 'x', 'y', 'z', 'w', 'b']}
        `,
      },
      {
        setup: py`
          golden = [('frete', ['a'])]
          atual = {'frete': ['a', 'x']}
          nova = {'frete': ['x', 'a']}
        `,
      },
      {
        setup: py`
          golden = [('frete', ['a', 'b'])]
          atual = {'frete': ['a', 'x', 'y', 'z', 'w', 'b']}
          nova = {'frete': ['x', 'a', 'b']}
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for pergunta, relevantes in golden:
          print(pergunta, relevantes, atual[pergunta][:3], nova[pergunta][:3])
    `,
    dica: 'Guarde os RR de cada busca numa lista, na ordem do golden set. Comparar as duas listas com zip resolve as perguntas que pioraram e as perdidas.',
    solucao: py`
      def medir(busca):
          recalls, rrs = [], []
          for pergunta, relevantes in golden:
              ids = busca[pergunta]
              recalls.append(len(set(ids[:5]) & set(relevantes)) / len(relevantes))
              rrs.append(next((1 / p for p, doc in enumerate(ids, start=1) if doc in relevantes), 0))
          return round(sum(recalls) / len(golden), 3), round(sum(rrs) / len(golden), 3), rrs

      recall_atual, mrr_atual, rr_atual = medir(atual)
      recall_nova, mrr_nova, rr_nova = medir(nova)
      print(f'atual: recall@5={recall_atual:.3f} mrr={mrr_atual:.3f}')
      print(f'nova: recall@5={recall_nova:.3f} mrr={mrr_nova:.3f}')

      pioraram = [(pergunta, antes, depois)
                  for (pergunta, _), antes, depois in zip(golden, rr_atual, rr_nova) if depois < antes]
      for pergunta, antes, depois in pioraram:
          print(f'piorou: {pergunta} (rr {antes:.2f} -> {depois:.2f})')
      if not pioraram:
          print('piorou: nenhuma')

      perdidas = sum(depois == 0 for _, _, depois in pioraram)
      print('perdidas:', perdidas)

      if recall_nova >= recall_atual and mrr_nova >= mrr_atual and perdidas == 0:
          print('decisao: adotar a nova')
      elif mrr_nova < mrr_atual and recall_nova <= recall_atual:
          print('decisao: manter a atual')
      else:
          print('decisao: investigar as perguntas que pioraram')
    `,
  },
  {
    id: 'ar-05',
    titulo: 'O kappa de Cohen',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Duas linhas trazem os rótulos de dois avaliadores para as mesmas respostas, uma pessoa e um juiz LLM, por
        exemplo: 1 é certa, 0 é errada. Imprima numa linha, com três casas, a concordância, a concordância esperada
        ao acaso e o kappa.
      </p>
      <ul>
        <li>A concordância é a fração das respostas em que os dois deram o mesmo rótulo.</li>
        <li>
          Se p<sub>a</sub> e p<sub>b</sub> são as frações de 1 de cada avaliador, a esperada é
          p<sub>a</sub>·p<sub>b</sub> + (1 − p<sub>a</sub>)(1 − p<sub>b</sub>).
        </li>
        <li>O kappa é (concordância − esperada) ÷ (1 − esperada). Se a esperada for 1, ele vale 1.</li>
      </ul>
      ${exemplo(EXEMPLO_KAPPA)}
    `,
    setup: '',
    casos: [
      EXEMPLO_KAPPA,
      { stdin: '1 1 1 1 1 1 1 1 1 0\n1 1 1 1 1 1 1 1 1 1' },
      { stdin: '1 0 1 0 1 0\n0 1 0 1 0 1' },
      { stdin: '1 1 1\n1 1 1' },
    ],
    tolerancia: null,
    template: py`
      a = list(map(int, input().split()))
      b = list(map(int, input().split()))
    `,
    dica: 'sum(a) / len(a) é a fração de 1. No segundo caso, a concordância é de 90% e o kappa é 0: um dos avaliadores aprova tudo, e por isso não mostra que sabe distinguir.',
    solucao: py`
      a = list(map(int, input().split()))
      b = list(map(int, input().split()))

      n = len(a)
      concordancia = sum(x == y for x, y in zip(a, b)) / n
      p_a, p_b = sum(a) / n, sum(b) / n
      esperada = p_a * p_b + (1 - p_a) * (1 - p_b)
      kappa = 1 if esperada == 1 else (concordancia - esperada) / (1 - esperada)

      print(f'concordancia {concordancia:.3f} | esperada ao acaso {esperada:.3f} | kappa {kappa:.3f}')
    `,
  },
  {
    id: 'ar-06',
    titulo: 'Corrigir a taxa do juiz',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada tem três números: a fração das respostas que um juiz aprovou, a sensibilidade e a
        especificidade dele, medidas numa auditoria. Pule as linhas vazias. Para cada uma das outras:
      </p>
      <ol>
        <li>Calcule o denominador: sensibilidade + especificidade − 1.</li>
        <li>
          Se ele for menor ou igual a 0, o juiz não distingue as certas das erradas. Imprima
          <code>juiz sem informacao: nao da para corrigir</code>.
        </li>
        <li>
          Senão, a taxa corrigida é (aprovadas + especificidade − 1) ÷ denominador. Se passar de 1, vale 1; se for
          negativa, vale 0. Imprima as duas taxas em porcentagem, com uma casa.
        </li>
      </ol>
      ${exemplo(EXEMPLO_TAXA)}
    `,
    setup: '',
    casos: [
      EXEMPLO_TAXA,
      { stdin: '0.5 0.5 0.5\n0.95 0.9 0.8\n0.3 0.85 0.9' },
      { stdin: '0.1 0.9 0.8\n\n0.8 0.95 0.9' },
    ],
    tolerancia: null,
    template: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          aprovadas, sens, espec = map(float, linha.split())
    `,
    dica: 'min(1, max(0, taxa)) prende a taxa entre 0 e 1, e o formato :.1% já multiplica por 100.',
    solucao: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          aprovadas, sens, espec = map(float, linha.split())
          denominador = sens + espec - 1
          if denominador <= 0:
              print('juiz sem informacao: nao da para corrigir')
          else:
              corrigida = min(1, max(0, (aprovadas + espec - 1) / denominador))
              print(f'juiz {aprovadas:.1%} -> corrigida {corrigida:.1%}')
    `,
  },
];
