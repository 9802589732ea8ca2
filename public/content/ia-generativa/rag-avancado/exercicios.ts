/*
 * Supplies six practice exercises on retrieval ranking, covering BM25, reciprocal rank fusion,
 * multi-query search, hybrid search, min-max score fusion and re-ranking. The Python inside the
 * template strings is only text here: this module builds strings and objects and runs none of it.
 * An exercise joins an HTML statement, starter code, a hint, a reference solution and a list of
 * cases. In the 'variaveis' mode the cases carry Python that defines the names the solution reads,
 * while in the 'stdin' mode they carry input text. Shared Python and worked examples sit in
 * constants above the array, since its entries read them while it is being built.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Becomes the setup of ra2-03, whose template and solution both call busca_tfidf, so its name,
 * argument order and list-of-positions result must stay in step with them. The vectorizer is
 * fitted on the documents alone, so query words outside their vocabulary add nothing; a query with
 * no known word scores 0 everywhere and returns an empty list. The negated key sorts best first,
 * and because sorted is stable, equal scores keep the lower position first. Cutting to k before
 * dropping zeros loses no match, because zeros sort behind the positive scores; the result may
 * therefore hold fewer than k positions.
 */
const BUSCA_TFIDF = py`
  from sklearn.feature_extraction.text import TfidfVectorizer
  from sklearn.metrics.pairwise import cosine_similarity

  def busca_tfidf(documentos, consulta, k):
      vetorizador = TfidfVectorizer()
      matriz = vetorizador.fit_transform(documentos)
      notas = cosine_similarity(vetorizador.transform([consulta]), matriz)[0]
      melhores = sorted(range(len(documentos)), key=lambda i: -notas[i])[:k]
      return [i for i in melhores if notas[i] > 0]
`;

/** A central de ajuda de uma loja e perguntas de clientes, cada uma com a posição do artigo que a responde. */
const BASE = py`
  documentos = [
      'Código de erro P-201: pagamento recusado pela operadora do cartão',
      'Código de erro P-305: boleto expirado, gere um novo boleto no app',
      'Como cancelar um pedido antes do envio',
      'Prazo de entrega para capitais e interior',
      'Troca de produto com defeito em até 90 dias',
      'Como rastrear a encomenda pelo código de rastreio',
      'Cupom de desconto não aplicado no carrinho de compras',
      'Alterar o endereço de entrega depois da compra',
      'Devolução por arrependimento: desista da compra em até 7 dias',
      'Nota fiscal: onde encontrar e como pedir a segunda via',
      'Parcelamento sem juros no cartão de crédito',
      'Código de erro L-110: falha no login, redefina a senha',
      'Pedido consta como entregue mas não chegou: abra uma contestação',
      'Frete grátis para compras acima de 199 reais',
      'Pagamento via Pix: o pedido é aprovado na hora',
      'Estorno no cartão de crédito aparece em até duas faturas',
  ]

  perguntas = [
      ('apareceu P-201 quando fui pagar', 0),
      ('erro L-110 no aplicativo', 11),
      ('o boleto venceu e agora', 1),
      ('quero desistir da compra que acabei de fazer', 8),
      ('diz que foi entregue mas o pedido não chegou', 12),
      ('onde está minha encomenda', 5),
      ('o cupom não deu desconto', 6),
      ('dá para parcelar sem juros', 10),
      ('quando o dinheiro volta no cartão', 15),
      ('preciso mudar o endereço da entrega', 7),
      ('meu produto veio com defeito', 4),
      ('quanto tempo demora para entregar no interior', 3),
  ]
`;

/**
 * Serves both as the example shown in the ra2-05 statement and as its first case, so an edit here
 * changes the two together. The input lines are names, BM25 scores, dense scores and alpha. BM25
 * runs from 0 to 12, giving 1, 0.25, 0 and 0.5; dense runs from 0.2 to 0.9, giving 0, 1, 0.429 and
 * 0.286. With alpha 0.5, d2 gets 0.125 + 0.5 = 0.625, d1 gets 0.5, d4 gets 0.25 + 0.143 = 0.393
 * and d3 gets 0.214. If the numbers change, esperado has to be worked out again, sorted by final
 * score.
 */
const EXEMPLO_MINMAX = {
  stdin: 'd1 d2 d3 d4\n12.0 3.0 0 6.0\n0.2 0.9 0.5 0.4\n0.5',
  esperado: 'd2 0.625\nd1 0.500\nd4 0.393\nd3 0.214',
};

/**
 * Shared by the ra2-06 statement and its first case. The first input line marks relevance in
 * search order and the second gives the re-ranker's scores, matched by position, so both need the
 * same length. Before sorting, the top three are 0 0 1: precision is 1/3 and the first relevant
 * item is third, so RR is 1/3 as well. Sorting by score visits positions 2, 4, 5, 1, 3, 0 and
 * yields 1 1 1 0 0 0, which makes both measures 1.00. The labels, comma and two decimals in
 * esperado match what medir prints in the solution.
 */
const EXEMPLO_TOPO = {
  stdin: '0 0 1 0 1 1\n0.1 0.3 0.9 0.2 0.7 0.4',
  esperado: 'antes: precisao@3 0.33, RR 0.33\ndepois: precisao@3 1.00, RR 1.00',
};

/**
 * Ties follow one rule throughout: solutions sort stably on the negated score, so equal items keep
 * input or first-seen order. In the RRF case with k = 1, x and y both total 1/2 + 1/3 and x prints
 * first because list 'a' introduces it; z follows with 1/2. For ra2-04, zip must receive the tfidf
 * order first, since its order settles ties in the hybrid. The answers in BASE are zero-based
 * indexes into documentos, so inserting or moving an article means renumbering them. Other cases
 * cover boundaries: no matching word, repeated query words, equal scores that would make min-max
 * divide by zero, and no relevant document.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ra2-01',
    titulo: 'BM25 na mão',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>documentos</code>, uma lista de textos, e <code>consulta</code>. Calcule a nota BM25
        de cada documento; o módulo <code>math</code> já está importado.
      </p>
      <ol>
        <li>
          Separe os documentos e a consulta com <code>texto.lower().split()</code>. N é o número de documentos,
          dl é o número de palavras de um deles e avgdl, a média dos dl.
        </li>
        <li>
          Para cada palavra da consulta, n é o número de documentos que a têm, e
          <code>IDF = ln(1 + (N − n + 0.5) / (n + 0.5))</code>.
        </li>
        <li>
          Com tf sendo quantas vezes a palavra aparece no documento, k1 = 1.5 e b = 0.75, some ao documento
          <code>IDF × tf × (k1 + 1) / (tf + k1 × (1 − b + b × dl / avgdl))</code>. Uma palavra repetida na
          consulta soma de novo.
        </li>
        <li>
          Imprima todos os documentos, um por linha, como <code>d0 1.2345</code> (a posição na lista e a nota
          com 4 casas), da maior para a menor nota. No empate, a menor posição vem antes.
        </li>
      </ol>
      <p>
        Este IDF é o do Lucene, a biblioteca por trás de muitos buscadores. Outras mudam detalhes da fórmula.
      </p>
    `,
    setup: 'import math',
    casos: [
      {
        setup: py`
          documentos = ['erro E-4102 no AX3000', 'erro E-4101 senha incorreta',
                        'como atualizar o roteador AX3000', 'roteador não liga']
          consulta = 'erro E-4102 roteador'
        `,
      },
      {
        setup: py`
          documentos = ['pix pix pix pix pix', 'pix', 'boleto vencido', 'pagamento por pix aprovado na hora']
          consulta = 'pix'
        `,
      },
      {
        setup: py`
          documentos = ['a b c', 'd e f']
          consulta = 'z'
        `,
      },
      {
        setup: py`
          documentos = ['pix ou boleto', 'boleto boleto vencido', 'pix na hora']
          consulta = 'boleto pix pix'
        `,
      },
      {
        setup: py`
          documentos = ['Pix recusado', 'PIX na hora', 'boleto vencido ontem']
          consulta = 'pix Recusado'
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(len(documentos), 'documentos')
      print(consulta)
    `,
    dica: 'Com cada documento já separado numa lista de palavras, lista.count(palavra) dá o tf, e somar (palavra in lista) em todas as listas dá o n.',
    solucao: py`
      k1, b = 1.5, 0.75
      listas = [texto.lower().split() for texto in documentos]
      N = len(listas)
      avgdl = sum(len(lista) for lista in listas) / N

      notas = [0.0] * N
      for palavra in consulta.lower().split():
          n = sum(palavra in lista for lista in listas)
          idf = math.log(1 + (N - n + 0.5) / (n + 0.5))
          for i, lista in enumerate(listas):
              tf = lista.count(palavra)
              notas[i] += idf * tf * (k1 + 1) / (tf + k1 * (1 - b + b * len(lista) / avgdl))

      for i in sorted(range(N), key=lambda i: -notas[i]):
          print(f'd{i} {notas[i]:.4f}')
    `,
  },
  {
    id: 'ra2-02',
    titulo: 'Reciprocal Rank Fusion',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Junte os resultados de várias buscas. Já existem <code>rankings</code>, um dicionário do nome de cada
        busca para a sua lista de ids, do melhor para o pior, e o inteiro <code>k</code>.
      </p>
      <ol>
        <li>
          A nota de um id é a soma de 1 ÷ (k + posição) nas listas em que ele está. A posição é contada de 1.
        </li>
        <li>
          Ordene os ids da maior para a menor nota. No empate, vem antes quem apareceu primeiro, percorrendo as
          listas na ordem do dicionário.
        </li>
        <li>
          Imprima uma linha por id: a nota com 5 casas e a posição dele em cada busca, ou <code>-</code> se ele
          não está nela.
        </li>
      </ol>
      <p>Com duas buscas, <code>bm25</code> e <code>vetor</code>, uma linha fica assim:</p>
      ${codigo('manual nota=0.01538 bm25=5 vetor=-')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          rankings = {
              'bm25': ['e4102', 'e4101', 'garantia'],
              'vetor': ['nao_liga', 'atualizar', 'luzes', 'e4102'],
          }
          k = 60
        `,
      },
      {
        setup: py`
          rankings = {'a': ['x', 'y'], 'b': ['y', 'x'], 'c': ['z']}
          k = 1
        `,
      },
      {
        setup: py`
          rankings = {'bm25': ['d3', 'd1', 'd2'], 'vetor': ['d1', 'd2', 'd3'], 'hyde': ['d2', 'd1', 'd4']}
          k = 10
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for nome, lista in rankings.items():
          print(nome, lista)
    `,
    dica: 'Um dicionário guarda os ids na ordem em que entraram, e sorted não troca os empates. lista.index(id) + 1 dá a posição.',
    solucao: py`
      notas = {}
      for lista in rankings.values():
          for posicao, id in enumerate(lista, start=1):
              notas[id] = notas.get(id, 0) + 1 / (k + posicao)

      for id in sorted(notas, key=lambda id: -notas[id]):
          posicoes = [f'{nome}={lista.index(id) + 1 if id in lista else "-"}'
                      for nome, lista in rankings.items()]
          print(id, f'nota={notas[id]:.5f}', *posicoes)
    `,
  },
  {
    id: 'ra2-03',
    titulo: 'Multi-query com RRF',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um LLM escreveu variações da pergunta do cliente. Veja o que elas acham que a pergunta sozinha não
        acha. Já existem <code>documentos</code>, <code>variacoes</code> (a primeira é a própria pergunta) e
        <code>k</code>. A função <code>busca_tfidf(documentos, consulta, k)</code>, também pronta, devolve as
        posições de até k documentos, do melhor para o pior; sem palavra em comum, a lista vem vazia.
      </p>
      <ol>
        <li><strong>Busca original:</strong> o resultado da primeira variação.</li>
        <li>
          <strong>Multi-query:</strong> busque cada variação, sempre com <code>k</code>, e junte as listas com
          RRF: cada uma dá 1 ÷ (60 + posição). No empate, vem antes quem apareceu primeiro, na ordem das
          variações. Fique com os <code>k</code> primeiros.
        </li>
        <li>
          Imprima as duas listas e, por último, o que só a multi-query achou, na ordem dela. Uma lista vazia
          aparece como <code>-</code>; se não há nada novo, escreva <code>nenhum</code>.
        </li>
      </ol>
      <p>O formato é este:</p>
      ${codigo('original: 3 1\nmulti-query: 3 0\nnovos: 0')}
    `,
    setup: BUSCA_TFIDF,
    casos: [
      {
        setup: py`
          documentos = [
              'Devolução por arrependimento em até 7 dias',
              'Como cancelar um pedido antes do envio',
              'Estorno no cartão em até duas faturas',
              'Frete grátis acima de 199 reais',
              'Troca de produto com defeito',
          ]
          variacoes = ['quero desistir da compra', 'como cancelar o pedido', 'devolução por arrependimento',
                       'quero meu dinheiro de volta no cartão']
          k = 3
        `,
      },
      {
        setup: py`
          documentos = [
              'Código de erro L-110: falha no login',
              'Redefinir a senha pelo e-mail',
              'Conta bloqueada após tentativas',
              'Alterar o endereço de entrega',
          ]
          variacoes = ['erro ao entrar na conta', 'não consigo fazer login', 'esqueci a senha']
          k = 2
        `,
      },
      {
        setup: py`
          documentos = ['Nota fiscal', 'Frete grátis']
          variacoes = ['trocar de senha', 'login']
          k = 2
        `,
      },
      {
        setup: py`
          documentos = [
              'Troca de produto com defeito',
              'Prazo de troca e de entrega',
              'Pedido com atraso na entrega',
              'Cancelar o pedido antes da entrega',
              'Reembolso do pedido no cartão',
              'Prazo do reembolso no cartão',
              'Frete e prazo de entrega',
          ]
          variacoes = ['atraso na entrega do pedido', 'reembolso do pedido no cartão', 'troca do pedido com defeito',
                       'pedido com defeito']
          k = 4
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for variacao in variacoes:
          print(variacao, busca_tfidf(documentos, variacao, k))
    `,
    dica: "print('original:', *lista) separa os itens com espaços. Para a lista vazia, print('original:', *(lista or ['-'])).",
    solucao: py`
      original = busca_tfidf(documentos, variacoes[0], k)

      notas = {}
      for variacao in variacoes:
          for posicao, i in enumerate(busca_tfidf(documentos, variacao, k), start=1):
              notas[i] = notas.get(i, 0) + 1 / (60 + posicao)
      multi = sorted(notas, key=lambda i: -notas[i])[:k]
      novos = [i for i in multi if i not in original]

      print('original:', *(original or ['-']))
      print('multi-query:', *(multi or ['-']))
      print('novos:', *(novos or ['nenhum']))
    `,
  },
  {
    id: 'ra2-04',
    titulo: 'Vale a pena a busca híbrida?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a central de ajuda de uma loja busca só pelo sentido, e quem pergunta por um
        código de erro cai em artigos genéricos. Antes de mudar a busca em produção, compare três em perguntas
        de verdade.
      </p>
      <p>
        Já existem <code>documentos</code>, <code>perguntas</code> (pares com a pergunta e a posição do
        documento certo) e <code>n_componentes</code>. Estão importados <code>np</code>,
        <code>TfidfVectorizer</code>, <code>TruncatedSVD</code> e <code>cosine_similarity</code>.
      </p>
      <ol>
        <li>
          <strong>tfidf</strong>, a busca por palavras: ajuste um <code>TfidfVectorizer()</code> nos documentos.
          Para cada pergunta, ordene todos os documentos pela similaridade de cosseno, da maior para a menor;
          no empate, a menor posição vem antes.
        </li>
        <li>
          <strong>lsa</strong>, no papel da busca pelo sentido: ajuste um
          <code>TruncatedSVD(n_componentes, random_state=0)</code> na matriz TF-IDF e reduza com ele os
          documentos e as perguntas. Ordene do mesmo jeito.
        </li>
        <li>
          <strong>hibrido</strong>: junte as duas ordens completas com RRF, a do tfidf primeiro. Cada uma dá 1 ÷
          (60 + posição), e o empate segue a ordem do tfidf.
        </li>
        <li>
          Para cada busca, ache a posição do documento certo, contada de 1, em todas as perguntas. O recall@5 é
          a fração das perguntas em que ela é no máximo 5; o MRR é a média de 1 ÷ posição.
        </li>
        <li>
          Imprima uma linha por busca, nessa ordem, como <code>tfidf: recall@5=0.50 mrr=0.432</code>, e depois
          <code>melhor por mrr: tfidf</code>, com a de maior MRR (no empate, a primeira).
        </li>
      </ol>
    `,
    setup: `${py`
      import numpy as np
      from sklearn.decomposition import TruncatedSVD
      from sklearn.feature_extraction.text import TfidfVectorizer
      from sklearn.metrics.pairwise import cosine_similarity
    `}\n${BASE}`,
    casos: [{ setup: 'n_componentes = 8' }, { setup: 'n_componentes = 4' }],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(len(documentos), 'documentos e', len(perguntas), 'perguntas')
      print(n_componentes, 'componentes')
    `,
    dica: "np.argsort(-notas, axis=1, kind='stable') ordena de uma vez os documentos de todas as perguntas. Guarde as três buscas num dicionário do nome para a lista de ordens: o resto é igual para todas.",
    solucao: py`
      textos = [pergunta for pergunta, _ in perguntas]
      vetorizador = TfidfVectorizer()
      D = vetorizador.fit_transform(documentos)
      Q = vetorizador.transform(textos)
      svd = TruncatedSVD(n_componentes, random_state=0).fit(D)

      def ordenar(consultas, docs):
          return np.argsort(-cosine_similarity(consultas, docs), axis=1, kind='stable').tolist()

      def rrf(listas):
          notas = {}
          for lista in listas:
              for posicao, i in enumerate(lista, start=1):
                  notas[i] = notas.get(i, 0) + 1 / (60 + posicao)
          return sorted(notas, key=lambda i: -notas[i])

      buscas = {'tfidf': ordenar(Q, D), 'lsa': ordenar(svd.transform(Q), svd.transform(D))}
      buscas['hibrido'] = [rrf(par) for par in zip(buscas['tfidf'], buscas['lsa'])]

      mrr = {}
      for nome, ordens in buscas.items():
          posicoes = np.array([ordem.index(certo) + 1 for ordem, (_, certo) in zip(ordens, perguntas)])
          mrr[nome] = np.mean(1 / posicoes)
          print(f'{nome}: recall@5={np.mean(posicoes <= 5):.2f} mrr={mrr[nome]:.3f}')
      print('melhor por mrr:', max(mrr, key=mrr.get))
    `,
  },
  {
    id: 'ra2-05',
    titulo: 'Fusão por nota com min-max',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A alternativa ao RRF é somar as notas, depois de levá-las à mesma escala. A entrada tem quatro linhas:
        os nomes dos documentos, as notas do BM25, as notas da busca densa e α. Leve cada lista de notas para o
        intervalo de 0 a 1 com (nota − mínimo) ÷ (máximo − mínimo); se todas forem iguais, use 0 para todas. A
        nota final é α × BM25 + (1 − α) × densa. Imprima os documentos da maior para a menor nota final, com 3
        casas; no empate, na ordem da entrada.
      </p>
      ${exemplo(EXEMPLO_MINMAX)}
    `,
    setup: '',
    casos: [
      EXEMPLO_MINMAX,
      { stdin: 'a b c\n0 0 0\n0.3 0.1 0.2\n0.7' },
      { stdin: 'x y z w\n5 1 1 9\n0.9 0.8 0.1 0.2\n0.2' },
      { stdin: 'z a m\n1 1 0\n0.4 0.4 0.1\n0.5' },
    ],
    tolerancia: null,
    template: py`
      nomes = input().split()
      a = list(map(float, input().split()))
      b = list(map(float, input().split()))
      alfa = float(input())
    `,
    dica: 'Escreva uma função que normaliza uma lista e comece por ela: se max(v) == min(v), devolva só zeros.',
    solucao: py`
      nomes = input().split()
      a = list(map(float, input().split()))
      b = list(map(float, input().split()))
      alfa = float(input())

      def normalizar(v):
          menor, maior = min(v), max(v)
          if menor == maior:
              return [0.0] * len(v)
          return [(x - menor) / (maior - menor) for x in v]

      finais = [alfa * x + (1 - alfa) * y for x, y in zip(normalizar(a), normalizar(b))]
      for nome, nota in sorted(zip(nomes, finais), key=lambda par: -par[1]):
          print(f'{nome} {nota:.3f}')
    `,
  },
  {
    id: 'ra2-06',
    titulo: 'O que o re-ranker muda no topo',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada diz, na ordem em que a busca trouxe os documentos, se cada um é relevante
        (1) ou não (0). A segunda traz a nota que o re-ranker deu a cada um. Compare o topo da lista antes e
        depois de ordenar por essa nota, da maior para a menor; no empate, fica a ordem da busca. Imprima a
        precisão@3 (os relevantes entre os 3 primeiros, divididos por 3) e o RR (1 ÷ a posição do primeiro
        relevante, ou 0 se não há nenhum), com 2 casas.
      </p>
      ${exemplo(EXEMPLO_TOPO)}
    `,
    setup: '',
    casos: [
      EXEMPLO_TOPO,
      { stdin: '1 0 0 0\n0.2 0.9 0.8 0.1' },
      { stdin: '0 0 0 1\n0.5 0.4 0.3 0.2' },
      { stdin: '1 0\n0.5 0.5' },
      { stdin: '0 0 0\n0.1 0.2 0.3' },
      { stdin: '1 0 0 1 0\n0.5 0.5 0.3 0.3 0.1' },
    ],
    tolerancia: null,
    template: py`
      rel = list(map(int, input().split()))
      notas = list(map(float, input().split()))
    `,
    dica: 'Uma função que imprime as duas métricas de uma lista serve para antes e depois. Não estranhe se um caso piorar: um re-ranker ruim também tira o documento certo do topo.',
    solucao: py`
      rel = list(map(int, input().split()))
      notas = list(map(float, input().split()))

      def medir(nome, lista):
          rr = 1 / (lista.index(1) + 1) if 1 in lista else 0
          print(f'{nome}: precisao@3 {sum(lista[:3]) / 3:.2f}, RR {rr:.2f}')

      ordem = sorted(range(len(rel)), key=lambda i: -notas[i])
      medir('antes', rel)
      medir('depois', [rel[i] for i in ordem])
    `,
  },
];
