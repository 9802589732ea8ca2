/*
 * Builds a guided Python project in which a student assembles a product search and measures each
 * technique added to it, from word matching to query rewriting under a latency budget. SETUP
 * supplies a simulated catalogue, queries and models; the steps share one set of Python names, so
 * later ones call functions such as hibrida and mrr from earlier ones. Fixed seeds and crc32,
 * which unlike Python's hash gives the same value in every process, keep the results reproducible.
 * Figures in medidas feed the checks, so changing seeds, noise, vocabulary or catalogue size means
 * measuring them again.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Um catálogo inventado, as consultas dos clientes e dois modelos simulados: o embedding e o re-ranker. */
const SETUP = py`
  import re
  import zlib
  from collections import Counter
  import numpy as np

  # O primeiro nome de cada conceito é o do catálogo; os outros dois, os dos clientes.
  CONCEITOS = {
      'roteador': ['roteador', 'router', 'aparelho de internet'],
      'repetidor': ['repetidor', 'extensor', 'amplificador de sinal'],
      'camera': ['camera', 'filmadora', 'cam de seguranca'],
      'fechadura': ['fechadura', 'tranca', 'trava da porta'],
      'lampada': ['lampada', 'luz', 'bulbo'],
      'tomada': ['tomada', 'plugue', 'conector de energia'],
      'externo': ['externo', 'area aberta', 'varanda'],
      'interno': ['interno', 'dentro de casa', 'ambiente fechado'],
      'semfio': ['sem fio', 'wifi', 'wireless'],
      'bateria': ['bateria', 'pilha', 'carga'],
      'noturno': ['visao noturna', 'infravermelho', 'enxerga no escuro'],
      'app': ['aplicativo', 'app', 'celular'],
      'voz': ['comando de voz', 'assistente virtual', 'alexa'],
      'economico': ['economico', 'baixo consumo', 'gasta pouco'],
  }
  _PARA_CONCEITO = {nome: conceito for conceito, nomes in CONCEITOS.items() for nome in nomes}
  _TIPOS = ['roteador', 'repetidor', 'camera', 'fechadura', 'lampada', 'tomada']
  _ATRIBUTOS = ['externo', 'interno', 'semfio', 'bateria', 'noturno', 'app', 'voz', 'economico']
  _PARADAS = set('o a um uma de do da em com tem quero para ano garantia'.split())

  # Cada conceito é um eixo do embedding. O ruído é sorteado uma vez só.
  _C = sorted(CONCEITOS)
  _RUIDO = np.random.RandomState(42).normal(0, 0.35, (64, len(_C)))

  def gerar_catalogo(semente=0, n=150):
      sorteio = np.random.RandomState(semente)
      letras = 'ABCDEFGHJKLMNPQRSTUVWXYZ'
      itens = []
      for i in range(n):
          tipo = _TIPOS[sorteio.randint(len(_TIPOS))]
          attrs = [str(a) for a in sorteio.choice(_ATRIBUTOS, 2, replace=False)]
          sigla = letras[sorteio.randint(24)] + letras[sorteio.randint(24)]
          codigo = f'{sigla}-{sorteio.randint(1000, 9999)}'
          nomes = ' '.join(CONCEITOS[c][0] for c in [tipo, *attrs])
          itens.append({'id': i, 'codigo': codigo, 'tipo': tipo, 'attrs': attrs,
                        'texto': f'{codigo} {nomes} com garantia de um ano'})
      return itens

  def gerar_consultas(itens, semente=1, n=200):
      sorteio = np.random.RandomState(semente)
      consultas = []
      for _ in range(n):
          alvo = itens[sorteio.randint(len(itens))]
          if sorteio.rand() < 0.4:
              consultas.append({'q': f"tem o {alvo['codigo']} em estoque", 'tipo': 'codigo',
                                'relevantes': [alvo['id']]})
          else:
              nomes = [CONCEITOS[c][sorteio.randint(1, 3)] for c in [alvo['tipo'], *alvo['attrs']]]
              iguais = [item['id'] for item in itens
                        if item['tipo'] == alvo['tipo'] and set(item['attrs']) == set(alvo['attrs'])]
              consultas.append({'q': 'quero um ' + ' '.join(nomes), 'tipo': 'semantica',
                                'relevantes': iguais})
      return consultas

  def tokens(s):
      return [t for t in re.findall(r'[a-z0-9]+(?:-[0-9]+)?', s.lower()) if t not in _PARADAS]

  _tokens = tokens

  def _conceitos(s):
      s, achados = s.lower(), []
      # Os nomes compridos primeiro: um curto pode estar dentro deles.
      for nome in sorted(_PARA_CONCEITO, key=len, reverse=True):
          if nome in s:
              achados.append(_PARA_CONCEITO[nome])
              s = s.replace(nome, ' ')
      return achados

  def reranker(consulta, texto, semente=0):
      # A mesma chamada recebe sempre a mesma nota, não importa o que rodou antes.
      sorteio = np.random.RandomState(zlib.crc32(f'{consulta}|{texto}|{semente}'.encode()))
      tem_codigo = any('-' in t and t in texto.lower() for t in _tokens(consulta))
      pedidos = set(_conceitos(consulta))
      atendidos = pedidos & set(_conceitos(texto))
      return float(tem_codigo) + len(atendidos) / max(1, len(pedidos)) + sorteio.normal(0, 0.25)

  def embedding(texto):
      v = np.zeros(len(_C))
      for conceito in _conceitos(texto):
          v[_C.index(conceito)] += 1
      v += (0.9 if v.any() else 1) * _RUIDO[zlib.crc32(texto.encode()) % 64]
      return v / np.linalg.norm(v)

  _gerar_catalogo, _embedding = gerar_catalogo, embedding
`;

/** A nota do BM25, como o artigo e a primeira etapa a mostram. */
export const FORMULA_BM25 = html`
  <div class="formula">
    BM25(q, d) = Σ idf × f × (k1 + 1)<br />÷ (f + k1 × (1 − b<br />+ b × |d| ÷ |d̄|))<br /><br />idf = ln(1 +
    (N − n + 0,5)<br />÷ (n + 0,5))
  </div>
`;

/**
 * O que o projeto mostra e mede. O artigo, as figuras e as questões citam daqui; um teste refaz as contas.
 */
export const medidas = {
  produto: 'XU-7744 lampada comando de voz sem fio com garantia de um ano',
  consultas: { sinonimos: 'quero um extensor celular alexa', codigo: 'tem o VC-2325 em estoque' },
  reescrita: 'quero um repetidor aplicativo comando de voz',
  /** O recall@5 das consultas por código e das consultas com sinônimos. */
  recall: {
    bm25: [1, 0],
    denso: [0, 0.779],
    hibrida: [1, 0.779],
    rerank: [1, 0.855],
    reescrita: [1, 0.977],
  },
  /** O MRR da híbrida nas consultas com sinônimos. */
  mrrHibrida: 0.764,
  /** O recall@5 do BM25 sozinho nas consultas com sinônimos, depois da reescrita. */
  bm25ComReescrita: 1,
  /** O MRR de todas as consultas, com peso 3 na lista do denso. */
  mrrComPeso3: 0.534,
  /** O mesmo, sem pesos, com a lista do denso antes da do BM25. */
  mrrComListasTrocadas: 0.704,
  /** O menor e o maior MRR da fusão por nota, conforme α. */
  fusaoPorNota: [0.603, 0.851],
  /** O recall@5 das consultas com sinônimos, por quantos documentos o re-ranker reordena. */
  recallPorN: { 10: 0.87, 40: 0.783 },
  /** O MRR de todas as consultas e a latência em milissegundos. */
  pipelines: {
    bm25: [0.37, 5],
    hibrida: [0.851, 30],
    rerank: [0.87, 190],
    reescrita: [0.985, 430],
  },
} as const;

/**
 * Starter code of the first step; bm25 and avaliar read names set here when called, so rebinding
 * one later can change their results. set(lista) makes df count texts, not occurrences, as the idf
 * needs. recall5 divides by at most 5, so a query with 8 relevant products can still score 1 when
 * all five leading places are relevant; with 2 relevant and one found it gives 0.5. The divisor is
 * never zero because gerar_consultas includes the drawn target among the relevant ids. rr takes
 * the first relevant hit, 1/3 for third place, and gives 0.0 without one.
 */
const CARREGAR = py`
  itens = gerar_catalogo()
  consultas = gerar_consultas(itens)
  docs = [item['texto'] for item in itens]
  N = len(docs)
  toks = [tokens(texto) for texto in docs]
  df = Counter(token for lista in toks for token in set(lista))
  media = np.mean([len(lista) for lista in toks])
  print(docs[0], consultas[0]['q'], consultas[1]['q'], sep=' | ')

  def recall5(r, rel):
      return len(set(r[:5]) & set(rel)) / min(len(rel), 5)

  def rr(r, rel):
      return next((1 / (i + 1) for i, d in enumerate(r) if d in rel), 0.0)
`;

/**
 * Needs bm25, E and embedding from the earlier steps. Each search is rescaled by its own minimum
 * and maximum for this query, so scores 2, 4 and 6 become 0, 0.5 and 1. When a query shares no
 * token with the catalogue, all BM25 scores are 0; the zeros branch then avoids dividing by zero
 * and the dense scores alone set the order. A product that leads BM25 contributes exactly alfa,
 * 0.3 for α=0.3, which is why the result depends on α. Unlike ranking, this keeps non-positive
 * scores and cuts only at 50; the stable sort leaves ties in catalogue order.
 */
const FUSAO_POR_NOTA = py`
  def fusao_nota(q, alfa):
      def normalizar(notas):
          menor, maior = notas.min(), notas.max()
          return (notas - menor) / (maior - menor) if maior > menor else np.zeros(len(notas))

      notas = alfa * normalizar(bm25(q)) + (1 - alfa) * normalizar(E @ embedding(q))
      return np.argsort(-notas, kind='stable')[:50].tolist()
`;

/** bm25 e denso leem nomes curtos das primeiras etapas, que o estudante pode ter usado de novo. */
const CONFERIR = py`
  ${REF}
  from collections import Counter as _Counter
  tokens, embedding, docs = _tokens, _embedding, [_item['texto'] for _item in _gerar_catalogo()]
  toks, N = [tokens(_texto) for _texto in docs], len(docs)
  media = np.mean([len(_lista) for _lista in toks])
  _df = _Counter(_token for _lista in toks for _token in set(_lista))
  idf = {_token: np.log(1 + (N - _n + 0.5) / (_n + 0.5)) for _token, _n in _df.items()}
  E = np.array([embedding(_texto) for _texto in docs])
`;

/**
 * Step order matters: the last step reuses mrr from the fourth and hibrida_reescrita from the
 * seventh. With weights 1 and 3, a product found only by BM25 gets at most 1/61, about 0.016,
 * while even the 50th dense result gets 3/110, about 0.027, so exact code matches sink below the
 * dense list. In the latency step, reranking costs 30 + 20 × 8 = 190 ms and fits in 300, while
 * rewriting costs 400 + 30 = 430 ms and is excluded despite its higher MRR. CONFERIR rebuilds the
 * globals in checks that call bm25 or denso again, since a student may have rebound them.
 */
export default montarProjeto({
  prefixo: 'pra2',
  setup: SETUP,
  etapas: [
    {
      titulo: 'BM25: as palavras exatas',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> você vai montar a busca do assistente de uma loja e medir cada técnica
          que acrescentar. O catálogo tem 150 produtos, com textos como "${medidas.produto.replace(/ com .*/, '...')}".
          São 200 consultas, de dois tipos: por código ("${medidas.consultas.codigo}") e com sinônimos que o
          catálogo não usa ("${medidas.consultas.sinonimos}"). Cada item de <code>consultas</code> é um dicionário:
          <code>q</code> é o texto, e <code>relevantes</code>, a lista dos produtos relevantes.
        </p>
        <p>
          <strong>Esta etapa:</strong> a busca por palavras. O BM25 soma, para cada palavra da consulta, uma
          parcela que cresce com a raridade dela:
        </p>
        ${FORMULA_BM25}
        <p>
          f é quantas vezes a palavra aparece no texto; |d|, quantos tokens o texto tem; |d̄|, a média disso no
          catálogo; n, quantos textos têm a palavra. O código inicial já traz <code>N</code>,
          <code>toks</code> (os tokens de cada texto), <code>df</code> (o n de cada token),
          <code>media</code> e as métricas <code>recall5</code> e <code>rr</code>. Crie:
        </p>
        <ul>
          <li><strong><code>idf</code></strong>: um dicionário com o idf de cada token de <code>df</code>;</li>
          <li>
            <strong><code>bm25(q, k1=1.5, b=0.75)</code></strong>: um array com a nota de cada um dos N
            textos. Separe a consulta com <code>tokens(q)</code> e pule os tokens que não têm idf;
          </li>
          <li>
            <strong><code>ranking(notas, m=50)</code></strong>: a lista das posições das m maiores notas, da
            maior para a menor, sem as que não são positivas. No empate, a menor posição vem antes;
          </li>
          <li>
            <strong><code>avaliar(funcao)</code></strong>: <code>funcao</code> recebe o texto de uma consulta
            e devolve um ranking. O resultado é um dicionário com as chaves <code>'codigo'</code> e
            <code>'semantica'</code> (o <code>tipo</code> da consulta), e o valor é a tupla (recall@5 médio,
            RR médio);
          </li>
          <li><strong><code>res_bm25</code></strong>: a avaliação do ranking do BM25.</li>
        </ul>
      `,
      ...continuar(
        CARREGAR,
        py`
          idf = {token: np.log(1 + (N - n + 0.5) / (n + 0.5)) for token, n in df.items()}

          def bm25(q, k1=1.5, b=0.75):
              notas = np.zeros(N)
              for w in tokens(q):
                  if w not in idf:
                      continue
                  for i, lista in enumerate(toks):
                      f = lista.count(w)
                      if f > 0:
                          notas[i] += idf[w] * f * (k1 + 1) / (f + k1 * (1 - b + b * len(lista) / media))
              return notas

          def ranking(notas, m=50):
              ordem = np.argsort(-notas, kind='stable')[:m]
              return [int(i) for i in ordem if notas[i] > 0]

          def avaliar(funcao):
              res = {}
              for tipo in ('codigo', 'semantica'):
                  pares = [(funcao(c['q']), c['relevantes']) for c in consultas if c['tipo'] == tipo]
                  res[tipo] = (np.mean([recall5(r, rel) for r, rel in pares]),
                               np.mean([rr(r, rel) for r, rel in pares]))
              return res

          def resumo(res):
              return {tipo: f'recall@5 {recall:.1%}, MRR {mrr:.2f}' for tipo, (recall, mrr) in res.items()}

          res_bm25 = avaliar(lambda q: ranking(bm25(q)))
          print('BM25:', resumo(res_bm25))
        `,
      ),
      dica: "np.argsort(-notas, kind='stable') dá as posições da maior para a menor nota sem trocar os empates. Para avaliar a busca inteira, passe lambda q: ranking(bm25(q)).",
      verificacao: py`
        ${REF}
        # bm25 lê N, df e media, que o estudante pode ter usado de novo depois.
        _toks = [_tokens(item['texto']) for item in _gerar_catalogo()]
        N, df = len(_toks), {t: sum(t in lista for lista in _toks) for lista in _toks for t in lista}
        media = np.mean([len(lista) for lista in _toks])
        _checar('BM25 acha todo código', lambda: _perto(res_bm25['codigo'][0], 1))
        _checar('e nenhuma consulta por sinônimo', lambda: res_bm25['semantica'][0] < 0.05)
        _notas = np.zeros(N)
        _notas[[1, 2]] = 2, 1
        _checar('ranking só traz notas positivas', lambda: list(ranking(_notas)) == [1, 2])
        def _bm25(w, i):
            f, n = _toks[i].count(w), df[w]
            return np.log(1 + (N - n + 0.5) / (n + 0.5)) * f * 2.5 / (f + 1.5 * (0.25 + 0.75 * len(_toks[i]) / media))
        _checar('bm25 confere com a fórmula',
                lambda: all(np.allclose(bm25(w), [_bm25(w, i) for i in range(N)], atol=1e-4) for w in _toks[0]))
        _checar('ranking devolve uma lista, e não um array', lambda: isinstance(ranking(_notas), list))
        _checar('no empate, vem antes a menor posição', lambda: list(ranking(np.ones(N), 3)) == [0, 1, 2])
        # Os produtos de 20 em diante, na ordem do catálogo, para qualquer consulta.
        _checar('avaliar confere: são médias',
                lambda: np.allclose(avaliar(lambda q: list(range(20, 70)))['semantica'], [0.031, 0.0689], atol=0.002))
      `,
    },
    {
      titulo: 'O embedding denso: os sinônimos',
      enunciado: html`
        <p>
          O BM25 não sabe que "extensor" e "repetidor" são a mesma coisa. Um embedding sabe:
          <code>embedding(texto)</code> devolve um vetor de comprimento 1 em que sinônimos apontam quase para o
          mesmo lado. Ele é simulado e tem um defeito dos modelos reais: um código de produto não significa
          nada para ele. Crie:
        </p>
        <ul>
          <li><strong><code>E</code></strong>: um array com o embedding de cada texto de <code>docs</code>, um por linha;</li>
          <li>
            <strong><code>denso(q)</code></strong>: o <code>ranking</code> dos produtos escalares entre
            <code>E</code> e o embedding da consulta;
          </li>
          <li><strong><code>res_denso</code></strong>: a avaliação de <code>denso</code>.</li>
        </ul>
      `,
      esqueleto: '',
      dica: 'E @ vetor calcula de uma vez o produto escalar de cada linha de E com o vetor.',
      codigo: py`
        E = np.array([embedding(texto) for texto in docs])

        def denso(q):
            return ranking(E @ embedding(q))

        res_denso = avaliar(denso)
        print('denso:', resumo(res_denso))
      `,
      verificacao: py`
        ${REF}
        _checar('o denso acha os sinônimos', lambda: res_denso['semantica'][0] > 0.7)
        _checar('e não acha os códigos', lambda: res_denso['codigo'][0] < 0.05)
        _checar('E confere: o embedding de cada texto, um por linha',
                lambda: np.allclose(E, [_embedding(item['texto']) for item in _gerar_catalogo()], atol=1e-3))
      `,
    },
    {
      titulo: 'Juntar com RRF',
      enunciado: html`
        <p>
          Cada busca falha onde a outra acerta. As notas delas estão em escalas diferentes e não se somam, mas
          as posições se comparam. Na fusão por RRF (<em>Reciprocal Rank Fusion</em>), cada lista dá a um
          documento 1 ÷ (k + posição), com a posição contada de 1 e k = 60. Crie:
        </p>
        <ul>
          <li>
            <strong><code>rrf(listas, k=60, pesos=None)</code></strong>: os ids de todas as listas, da maior
            para a menor soma. Com <code>pesos</code>, cada lista dá peso ÷ (k + posição); sem eles, todos
            valem 1. No empate, vem antes o id que apareceu primeiro, percorrendo as listas na ordem;
          </li>
          <li>
            <strong><code>hibrida(q, pesos=None)</code></strong>: a fusão do ranking do BM25 com o do denso,
            nessa ordem e com esses pesos;
          </li>
          <li><strong><code>res_hibrida</code></strong>: a avaliação de <code>hibrida</code>.</li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Some as notas num dicionário. Ele guarda a ordem de chegada, e sorted não troca os empates.',
      codigo: py`
        def rrf(listas, k=60, pesos=None):
            notas = {}
            for lista, peso in zip(listas, pesos or [1] * len(listas)):
                for posicao, d in enumerate(lista, start=1):
                    notas[d] = notas.get(d, 0) + peso / (k + posicao)
            return sorted(notas, key=lambda d: -notas[d])

        def hibrida(q, pesos=None):
            return rrf([ranking(bm25(q)), denso(q)], pesos=pesos)

        res_hibrida = avaliar(hibrida)
        print('híbrida (RRF):', resumo(res_hibrida))
      `,
      verificacao: py`
        ${CONFERIR}
        _fundida = lambda: list(rrf([[1, 2, 3], [3, 1]]))
        _checar('rrf de um exemplo', lambda: _fundida()[0] == 1 and sorted(_fundida()) == [1, 2, 3])
        _checar('a híbrida acha os códigos como o BM25', lambda: _perto(res_hibrida['codigo'][0], 1))
        _checar('e os sinônimos como o denso',
                lambda: res_hibrida['semantica'][0] >= ${medidas.recall.denso[1]} - 0.01)
        _checar('rrf confere: o 3º das duas listas vence o 1º de uma, e os pesos contam',
                lambda: rrf([[1, 9, 3], [8, 7, 3]])[0] == 3 and rrf([[1], [2]], pesos=[1, 3])[0] == 2)
        _checar('rrf conta as posições de 1', lambda: rrf([[1, 2], [3, 4, 5, 2]], k=1)[0] == 2)
        _q = '${medidas.consultas.codigo}'
        # O produto desse código é o 133.
        _checar('hibrida confere: começa pelo 1º do BM25 e, com pesos 1 e 3, pelo 1º do denso',
                lambda: hibrida(_q)[0] == 133 and hibrida(_q, [1, 3])[0] != 133)
      `,
    },
    {
      titulo: 'Pesos: cuidado com a fusão',
      enunciado: html`
        <p>
          A maioria das consultas usa sinônimos, e nelas só o denso ajuda. Vale dar mais peso a ele? E somar as
          notas, em vez das posições? O código inicial traz <code>fusao_nota(q, alfa)</code>: leva as notas de
          cada busca para a escala de 0 a 1 e soma α × BM25 + (1 − α) × denso.
        </p>
        <p>
          Crie <strong><code>mrr_geral</code></strong>, um dicionário do nome da fusão para o MRR nas 200
          consultas, os dois tipos juntos. As chaves, nesta ordem:
        </p>
        <ul>
          <li><code>'RRF 1:1'</code>: <code>hibrida</code>, sem pesos;</li>
          <li><code>'RRF 1:3'</code>: <code>hibrida</code> com peso 1 no BM25 e 3 no denso;</li>
          <li>
            <code>'nota α=0.3'</code>, <code>'nota α=0.5'</code> e <code>'nota α=0.7'</code>:
            <code>fusao_nota</code> com cada α.
          </li>
        </ul>
      `,
      ...continuar(
        FUSAO_POR_NOTA,
        py`
          def mrr(funcao):
              return np.mean([rr(funcao(c['q']), c['relevantes']) for c in consultas])

          mrr_geral = {'RRF 1:1': mrr(hibrida), 'RRF 1:3': mrr(lambda q: hibrida(q, [1, 3]))}
          for alfa in (0.3, 0.5, 0.7):
              mrr_geral[f'nota α={alfa}'] = mrr(lambda q: fusao_nota(q, alfa))
          print({nome: f'{valor:.3f}' for nome, valor in mrr_geral.items()})
        `,
      ),
      dica: 'Uma função mrr(funcao), que tira a média de rr em todas as consultas, serve para as cinco medidas.',
      verificacao: py`
        ${REF}
        _checar('pesar demais o denso estraga as consultas por código',
                lambda: mrr_geral['RRF 1:3'] < mrr_geral['RRF 1:1'] - 0.2)
        _por_nota = lambda: [valor for nome, valor in mrr_geral.items() if nome.startswith('nota')]
        _checar('a fusão por nota depende muito de α', lambda: max(_por_nota()) - min(_por_nota()) > 0.05)
        _checar('mrr_geral confere',
                lambda: _perto(mrr_geral['RRF 1:3'], ${medidas.mrrComPeso3}, 0.01)
                and _perto(mrr_geral['nota α=0.3'], ${medidas.fusaoPorNota[0]}, 0.01))
      `,
    },
    {
      titulo: 'O re-ranker',
      enunciado: html`
        <p>
          O embedding resume a consulta e o produto em separado. Um cross-encoder lê os dois juntos e dá uma
          nota mais precisa, mas precisa de uma chamada por par. Por isso ele só reordena o começo da lista que
          a busca trouxe. <code>reranker(consulta, texto)</code> simula um. Crie:
        </p>
        <ul>
          <li>
            <strong><code>com_rerank(q, n=20)</code></strong>: a lista de <code>hibrida(q)</code>, com os n
            primeiros ordenados pela nota do re-ranker, da maior para a menor, e o resto como estava. No
            empate, vale a ordem da híbrida;
          </li>
          <li><strong><code>res_rerank</code></strong>: a avaliação de <code>com_rerank</code>.</li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Ordene lista[:n] com sorted e emende lista[n:]. O texto do produto d é docs[d].',
      codigo: py`
        def com_rerank(q, n=20):
            lista = hibrida(q)
            return sorted(lista[:n], key=lambda d: -reranker(q, docs[d])) + lista[n:]

        res_rerank = avaliar(com_rerank)
        print('híbrida + re-ranker:', resumo(res_rerank))
      `,
      verificacao: py`
        ${CONFERIR}
        _checar('o re-ranker melhora as semânticas',
                lambda: res_rerank['semantica'][1] > ${medidas.mrrHibrida} + 0.03
                and res_rerank['semantica'][0] > ${medidas.recall.hibrida[1]} + 0.03)
        _checar('e não estraga os códigos', lambda: _perto(res_rerank['codigo'][0], 1))
        _q = '${medidas.consultas.sinonimos}'
        _checar('com_rerank confere: depois dos n primeiros, o resto continua como na híbrida',
                lambda: list(com_rerank(_q, 5))[5:] == list(hibrida(_q))[5:])
      `,
    },
    {
      titulo: 'Quantos re-ranquear',
      enunciado: html`
        <p>
          Cada documento reordenado é uma chamada a mais. Quantos valem a pena? O código inicial separa em
          <code>semanticas</code> as consultas com sinônimos, em que o re-ranker faz diferença.
        </p>
        <p>
          Crie <strong><code>por_n</code></strong>, um dicionário de n para a tupla (recall@5 médio de
          <code>com_rerank</code>, chamadas ao re-ranker por consulta, em média), com n = 5, 10, 20 e 40. As
          chamadas são os documentos que foram mesmo reordenados: uma lista menor que n tem menos.
        </p>
      `,
      ...continuar(
        "semanticas = [c for c in consultas if c['tipo'] == 'semantica']",
        py`
          por_n = {}
          for n in (5, 10, 20, 40):
              recalls = [recall5(com_rerank(c['q'], n), c['relevantes']) for c in semanticas]
              chamadas = [min(n, len(hibrida(c['q']))) for c in semanticas]
              por_n[n] = (np.mean(recalls), np.mean(chamadas))
          for n, (recall, chamadas) in por_n.items():
              print(f'n = {n:>2}: recall@5 {recall:.1%} com {chamadas:.0f} chamadas por consulta')
        `,
      ),
      dica: "As chamadas de uma consulta são min(n, len(hibrida(c['q']))).",
      verificacao: py`
        ${REF}
        _checar('re-ranquear só os 5 primeiros não muda o recall@5',
                lambda: _perto(por_n[5][0], ${medidas.recall.hibrida[1]}, 2e-3))
        _ganho = lambda de, ate: por_n[ate][0] - por_n[de][0]
        _checar('o ganho achata', lambda: _ganho(10, 20) < _ganho(5, 10) + 0.05 and _ganho(20, 40) < 0.05)
        _checar('por_n confere, com n chamadas por consulta', lambda: _perto(por_n[10][0], ${medidas.recallPorN[10]}, 0.01)
                and all(_perto(por_n[n][1], n, 0.5) for n in (5, 10, 20, 40)))
      `,
    },
    {
      titulo: 'Reescrever a consulta',
      enunciado: html`
        <p>
          Em vez de ensinar sinônimos à busca, dá para traduzir a consulta para as palavras do catálogo. Em
          produção, quem faz isso é um LLM ou um dicionário da área. Aqui é o dicionário
          <code>CONCEITOS</code>: em cada lista, o primeiro nome é o do catálogo, e os outros dois são os dos
          clientes. Crie:
        </p>
        <ul>
          <li>
            <strong><code>reescrever(q)</code></strong>: a consulta em minúsculas, com cada nome de cliente
            trocado pelo do catálogo. Troque só palavras inteiras, começando pelos nomes mais compridos:
            "${medidas.consultas.sinonimos}" vira "${medidas.reescrita}";
          </li>
          <li>
            <strong><code>res_bm25_reescrita</code></strong>: a avaliação do ranking do BM25 com a consulta
            reescrita;
          </li>
          <li>
            <strong><code>res_hibrida_reescrita</code></strong>: a avaliação da fusão por RRF do ranking do
            BM25, com a consulta reescrita, com o do denso, com a consulta original.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: String.raw`re.sub(rf'\b{re.escape(nome)}\b', novo, q) troca só as palavras inteiras. Antes do laço, ordene os pares com key=lambda par: -len(par[0]).`,
      codigo: py`
        def reescrever(q):
            q = q.lower()
            trocas = [(nome, nomes[0]) for nomes in CONCEITOS.values() for nome in nomes[1:]]
            for nome, do_catalogo in sorted(trocas, key=lambda par: -len(par[0])):
                q = re.sub(rf'\b{re.escape(nome)}\b', do_catalogo, q)
            return q

        def hibrida_reescrita(q):
            return rrf([ranking(bm25(reescrever(q))), denso(q)])

        def so_recall(res):
            return {tipo: f'{recall:.1%}' for tipo, (recall, _) in res.items()}

        res_bm25_reescrita = avaliar(lambda q: ranking(bm25(reescrever(q))))
        res_hibrida_reescrita = avaliar(hibrida_reescrita)
        print(reescrever('${medidas.consultas.sinonimos}'))
        print('BM25 com reescrita:', so_recall(res_bm25_reescrita),
              '| híbrida com reescrita:', so_recall(res_hibrida_reescrita))
      `,
      verificacao: py`
        ${REF}
        _checar('reescreve para o vocabulário do catálogo',
                lambda: reescrever('${medidas.consultas.sinonimos}') == '${medidas.reescrita}')
        _checar('em minúsculas, e só palavras inteiras', lambda: reescrever('Recarga da LUZ') == 'recarga da lampada')
        _checar('o BM25 passa a achar as semânticas', lambda: res_bm25_reescrita['semantica'][0] > 0.5)
        _checar('e a híbrida melhora',
                lambda: res_hibrida_reescrita['semantica'][0] > ${medidas.recall.hibrida[1]} + 0.01)
        _checar('res_bm25_reescrita e res_hibrida_reescrita conferem',
                lambda: _perto(res_bm25_reescrita['semantica'][0], ${medidas.bm25ComReescrita}, 0.01)
                and _perto(res_hibrida_reescrita['semantica'][0], ${medidas.recall.reescrita[1]}, 0.01))
      `,
    },
    {
      titulo: 'O orçamento de latência',
      enunciado: html`
        <p>
          Falta escolher. A loja quer a busca pronta em até 300 ms. Tempos de exemplo, que o código inicial
          guarda em constantes: o BM25 leva 5 ms; o embedding da consulta, 30 ms; cada documento re-ranqueado,
          8 ms; a reescrita por um LLM, 400 ms. O BM25 e o denso rodam ao mesmo tempo, então a busca híbrida
          demora o que demora o mais lento dos dois. A reescrita vem antes da busca, e o re-ranker, depois.
        </p>
        <ul>
          <li>
            <strong><code>pipelines</code></strong>: um dicionário do nome para a tupla (MRR nas 200
            consultas, latência em ms), nesta ordem: <code>'bm25'</code>, <code>'hibrida'</code>,
            <code>'hibrida + rerank 20'</code> (conte sempre 20 documentos) e
            <code>'reescrita + hibrida'</code> (a híbrida com reescrita da etapa anterior);
          </li>
          <li>
            <strong><code>melhor_ate_300</code></strong>: o nome do pipeline de maior MRR entre os que levam
            até 300 ms. No empate, o primeiro.
          </li>
        </ul>
        <p>
          Um sorteio só não decide. Em 12 de 20 sorteios das notas do re-ranker, reordenar 20 documentos deu um MRR
          menor que o da híbrida sozinha.
        </p>
      `,
      ...continuar(
        'T_BM25, T_EMB, T_RERANK, T_LLM = 5, 30, 8, 400',
        py`
          t_busca = max(T_BM25, T_EMB)
          pipelines = {
              'bm25': (mrr(lambda q: ranking(bm25(q))), T_BM25),
              'hibrida': (mrr(hibrida), t_busca),
              'hibrida + rerank 20': (mrr(com_rerank), t_busca + 20 * T_RERANK),
              'reescrita + hibrida': (mrr(hibrida_reescrita), T_LLM + t_busca),
          }
          for nome, (valor, ms) in pipelines.items():
              print(f'{nome:>20}: MRR {valor:.3f}, {ms} ms')

          no_prazo = [nome for nome, (_, ms) in pipelines.items() if ms <= 300]
          melhor_ate_300 = max(no_prazo, key=lambda nome: pipelines[nome][0])
          print('melhor até 300 ms:', melhor_ate_300)
        `,
      ),
      dica: 'A função mrr da etapa 4 já mede nas 200 consultas. max(nomes, key=…) devolve o primeiro dos maiores.',
      verificacao: py`
        ${REF}
        _nomes = ('bm25', 'hibrida', 'hibrida + rerank 20', 'reescrita + hibrida')
        _checar('as latências', lambda: [pipelines[nome][1] for nome in _nomes] == [5, 30, 190, 430])
        _checar('neste sorteio, o melhor até 300 ms é o re-ranker', lambda: melhor_ate_300 == 'hibrida + rerank 20')
        _checar('os quatro MRR de pipelines conferem',
                lambda: np.allclose([pipelines[nome][0] for nome in _nomes],
                                    [${Object.values(medidas.pipelines)
                                      .map(([mrr]) => mrr)
                                      .join(', ')}], atol=0.01))
      `,
    },
  ],
});
