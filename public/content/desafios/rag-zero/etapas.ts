/*
 * Defines the seven guided steps of a small retrieval project, each pairing a statement and a hint
 * with a working solution and the Python checks for it. The solutions build on one another through
 * global names: articles become chunks, chunks feed the TF-IDF and BM25 searches, the hybrid
 * search merges both, and the last two steps measure the searches and write a prompt from the
 * hybrid one. The checks compare results with the underscored helpers from apoio, mostly inside
 * lambdas, so the student's names are read only when a check runs. Renaming a global therefore
 * touches later steps, statements and checks together.
 */
import { codigo, html, py } from '../../texto';
import type { EtapaGuiada } from '../montar';
import { TRECHOS } from './apoio';

/**
 * Array order is step order: each solution needs the globals of those before it. Steps 6 and 7
 * begin their checks with TRECHOS because docs_de and montar_prompt read trechos when called, not
 * when defined. In step 5 the invented lists separate the two ways of counting: from 1, chunk 5
 * gets 1/66 + 1/69 = 0.029644 and beats chunk 1 with 1/62 + 1/74 = 0.029643; from 0, chunk 1 wins
 * with 0.030092 against 0.030091. The finally there restores the real searches, which steps 6 and
 * 7 depend on. Backslashes are doubled in html text but single in py strings.
 */
export const guiadas: EtapaGuiada[] = [
  {
    titulo: 'carregar a central de ajuda',
    tarefa: 'carregar os dados',
    enunciado: html`
      <p>
        Abra <code>/dados/central-ajuda.json</code> com <code>encoding='utf-8'</code>, leia-o com
        <code>json.load</code> e crie:
      </p>
      <ul>
        <li><strong><code>artigos</code></strong>: a lista de artigos;</li>
        <li><strong><code>golden</code></strong>: a lista de perguntas do golden set.</li>
      </ul>
      <p>
        Imprima quantos há de cada um e o id e o título do primeiro artigo. Depois, leia dois ou três artigos
        inteiros. Conhecer os textos é o primeiro passo de qualquer sistema de busca: sem isso, não dá para saber
        se o que ela devolve faz sentido.
      </p>
    `,
    dica: 'json.load(arquivo) devolve um dicionário. As duas listas estão nas chaves "artigos" e "golden".',
    codigo: py`
      # Etapa 1: carregar a central de ajuda
      with open('/dados/central-ajuda.json', encoding='utf-8') as arquivo:
          dados = json.load(arquivo)
      artigos = dados['artigos']
      golden = dados['golden']
      print(len(artigos), 'artigos e', len(golden), 'perguntas no golden set')
      print(artigos[0]['id'], artigos[0]['titulo'])
    `,
    verificacao: py`
      _checar('artigos tem os 28 artigos, com id, titulo e texto',
              lambda: len(artigos) == 28 and all({'id', 'titulo', 'texto'} <= set(a) for a in artigos))
      _checar('golden tem as 20 perguntas, com pergunta e relevantes',
              lambda: len(golden) == 20 and all({'pergunta', 'relevantes'} <= set(g) for g in golden))
    `,
  },
  {
    titulo: 'dividir em trechos',
    tarefa: 'dividir em trechos',
    enunciado: html`
      <p>
        Um artigo inteiro fala de várias coisas. Um trecho curto fala de uma, e a busca acerta mais. Crie
        <strong><code>trechos</code></strong>: uma lista de dicionários com <code>doc</code> (o id do artigo) e
        <code>texto</code>. Cada artigo é cortado em janelas de 80 palavras, com 20 em comum entre uma janela e a
        seguinte, para que menos frases fiquem partidas:
      </p>
      <ol>
        <li>As palavras são <code>artigo['texto'].split()</code>.</li>
        <li>
          As janelas começam nas palavras 0, 60, 120… e pegam 80 cada uma. Pare na primeira janela que chega ao fim
          do artigo.
        </li>
        <li>O texto do trecho é o título, dois-pontos, um espaço e as palavras da janela separadas por espaços.</li>
      </ol>
      <p>Um artigo de 100 palavras dá dois trechos: um com as 80 primeiras, outro com as 40 últimas.</p>
      <p>
        Cada trecho fica dentro de um artigo só. O título na frente conta do que ele trata, mesmo quando o trecho
        começa no meio do texto.
      </p>
    `,
    dica: 'Use range(0, len(palavras), 60) para os começos e palavras[inicio:inicio + 80] para a janela. Dê break quando inicio + 80 >= len(palavras).',
    codigo: py`
      # Etapa 2: dividir em trechos de 80 palavras com sobreposição de 20
      trechos = []
      for artigo in artigos:
          palavras = artigo['texto'].split()
          for inicio in range(0, len(palavras), 60):
              janela = ' '.join(palavras[inicio:inicio + 80])
              trechos.append({'doc': artigo['id'], 'texto': f"{artigo['titulo']}: {janela}"})
              if inicio + 80 >= len(palavras):
                  break
      print(len(trechos), 'trechos')
    `,
    verificacao: py`
      _checar('trechos é uma lista de dicionários com doc e texto',
              lambda: isinstance(trechos, list) and all({'doc', 'texto'} <= set(t) for t in trechos))
      _checar(f'são {len(_REF)} trechos, um ou dois por artigo', lambda: len(trechos) == len(_REF))
      _checar('cada trecho tem o título, as 80 palavras da janela e o id do artigo certo',
              lambda: [(t['doc'], t['texto']) for t in trechos] == [(t['doc'], t['texto']) for t in _REF])
    `,
  },
  {
    titulo: 'busca por TF-IDF',
    tarefa: 'busca por TF-IDF',
    enunciado: html`
      <p>
        O TF-IDF transforma cada texto num vetor com um peso por palavra. Pesa mais a palavra que aparece muito no
        trecho e pouco nos outros. Dois textos com as mesmas palavras importantes apontam para o mesmo lado, e o
        cosseno entre eles é alto. Crie:
      </p>
      <ul>
        <li>
          <strong><code>vetorizador</code></strong>: um <code>TfidfVectorizer</code> ajustado só com os textos dos
          trechos, na ordem da lista;
        </li>
        <li>
          <strong><code>buscar_tfidf(pergunta, k)</code></strong>: devolve os índices (posições em
          <code>trechos</code>) dos <code>k</code> trechos de maior cosseno com a pergunta, do maior para o menor.
          Por exemplo, <code>buscar_tfidf('Onde está meu pedido?', 3)</code> devolve <code>[14, 12, 40]</code>.
        </li>
      </ul>
      <p>
        Os vetores do TF-IDF já saem com tamanho 1. O cosseno é então o produto da matriz dos trechos com o vetor da
        pergunta transposto. Para ordenar do maior para o menor, use <code>np.argsort(-notas)</code>.
      </p>
      <p>
        <strong>Para pensar:</strong> por que o vetorizador não pode ver as perguntas do golden set, nem só para
        aprender as palavras delas?
      </p>
    `,
    dica: 'matriz_tfidf = vetorizador.fit_transform(textos) é uma matriz esparsa. (matriz_tfidf @ vetorizador.transform([pergunta]).T).toarray().ravel() dá uma nota por trecho.',
    codigo: py`
      # Etapa 3: busca por TF-IDF
      from sklearn.feature_extraction.text import TfidfVectorizer

      vetorizador = TfidfVectorizer()
      matriz_tfidf = vetorizador.fit_transform([trecho['texto'] for trecho in trechos])

      def buscar_tfidf(pergunta, k):
          notas = (matriz_tfidf @ vetorizador.transform([pergunta]).T).toarray().ravel()
          return [int(i) for i in np.argsort(-notas, kind='stable')[:k]]

      print('TF-IDF:')
      for i in buscar_tfidf('Onde está meu pedido?', 3):
          print(i, trechos[i]['doc'], trechos[i]['texto'][:60])
    `,
    verificacao: py`
      from sklearn.feature_extraction.text import TfidfVectorizer as _TV
      from sklearn.base import clone as _clone

      def _so_trechos():
          ref = _clone(vetorizador).fit(_TEXTOS)
          return ref.vocabulary_ == vetorizador.vocabulary_ and _np.allclose(ref.idf_, vetorizador.idf_)

      def _tf(pergunta):
          return (vetorizador.transform(_TEXTOS) @ vetorizador.transform([pergunta]).T).toarray().ravel()

      _checar('vetorizador é um TfidfVectorizer ajustado só nos textos dos trechos',
              lambda: isinstance(vetorizador, _TV) and _so_trechos())
      _checar('sem vazamento: nenhuma palavra que só existe no golden set está no índice',
              lambda: not _vazou())
      _checar('buscar_tfidf devolve os k trechos de maior cosseno, em ordem',
              lambda: all(_topo(buscar_tfidf(q, k), _tf(q), k) for q in _PERG for k in (1, 5)))
    `,
  },
  {
    titulo: 'BM25 com numpy',
    tarefa: 'BM25',
    enunciado: html`
      <p>
        O BM25 é o padrão da busca por palavras. Nele, repetir uma palavra rende cada vez menos: a décima vez conta
        bem menos que a primeira. Como no cosseno, um trecho longo não ganha só por ter mais palavras.
      </p>
      <p>
        Escreva <strong><code>buscar_bm25(pergunta, k, k1=1.5, b=0.75)</code></strong>, que devolve os índices dos
        <code>k</code> trechos de maior nota, do maior para o menor. Os tokens, dos trechos e da pergunta, são
        <code>re.findall(r'\\w+', texto.lower())</code>. Cada palavra distinta da pergunta que aparece em algum
        trecho soma à nota:
      </p>
      <div class="formula">
        idf × tf × (k1 + 1) ÷ (tf + t)<br /><br />
        t = k1 × (1 − b + b × dl ÷ avgdl)<br />
        idf = ln((N − df + 0,5)<br />÷ (df + 0,5) + 1)
      </div>
      <ul>
        <li><code>tf</code>: quantas vezes a palavra aparece no trecho;</li>
        <li><code>df</code>: em quantos trechos ela aparece;</li>
        <li><code>N</code>: o número de trechos;</li>
        <li><code>dl</code>: o número de tokens do trecho; <code>avgdl</code>: a média deles.</li>
      </ul>
      <p>Com laços ou com numpy, tanto faz: só a nota importa.</p>
    `,
    dica: 'Calcule uma vez só, fora da função, os tokens, os tamanhos e o df de cada palavra. Dentro dela, comece com np.zeros(N) e some a parte de cada palavra distinta da pergunta.',
    codigo: py`
      # Etapa 4: BM25 com numpy
      tokens_dos_trechos = [re.findall(r'\w+', trecho['texto'].lower()) for trecho in trechos]
      total_de_trechos = len(trechos)
      tamanho_dos_trechos = np.array([len(tokens) for tokens in tokens_dos_trechos])
      tamanho_medio = tamanho_dos_trechos.mean()
      trechos_com = {}
      for tokens in tokens_dos_trechos:
          for palavra in set(tokens):
              trechos_com[palavra] = trechos_com.get(palavra, 0) + 1

      def buscar_bm25(pergunta, k, k1=1.5, b=0.75):
          notas = np.zeros(total_de_trechos)
          for palavra in set(re.findall(r'\w+', pergunta.lower())):
              if palavra in trechos_com:
                  df = trechos_com[palavra]
                  idf = np.log((total_de_trechos - df + 0.5) / (df + 0.5) + 1)
                  tf = np.array([tokens.count(palavra) for tokens in tokens_dos_trechos])
                  notas += idf * tf * (k1 + 1) / (tf + k1 * (1 - b + b * tamanho_dos_trechos / tamanho_medio))
          return [int(i) for i in np.argsort(-notas, kind='stable')[:k]]

      print('BM25:')
      for i in buscar_bm25('Onde está meu pedido?', 3):
          print(i, trechos[i]['doc'], trechos[i]['texto'][:60])
    `,
    verificacao: py`
      _checar('buscar_bm25 devolve os k trechos de maior nota BM25, em ordem',
              lambda: all(_topo(buscar_bm25(q, k), _bm25_notas(q), k) for q in _PERG for k in (1, 5)))
      _checar('os parâmetros k1 e b mudam a nota',
              lambda: all(_topo(buscar_bm25(_PERG[0], 5, k1=k1, b=0.2), _bm25_notas(_PERG[0], k1, 0.2), 5)
                          for k1 in (0.5, 5)))
      _REPETE = 'Pix, Pix, Pix: posso trocar o tênis por outro tamanho?'
      _checar('uma palavra repetida na pergunta conta uma vez só',
              lambda: _topo(buscar_bm25(_REPETE, 5), _bm25_notas(_REPETE), 5))
    `,
  },
  {
    titulo: 'busca híbrida com RRF',
    tarefa: 'busca híbrida',
    enunciado: html`
      <p>
        As duas buscas discordam: o trecho que uma põe em 6º lugar, a outra pode pôr em 1º. O Reciprocal Rank Fusion
        (RRF) combina as duas listas. Escreva <strong><code>buscar_hibrido(pergunta, k)</code></strong>:
      </p>
      <ol>
        <li>
          Pegue <code>buscar_tfidf(pergunta, 20)</code> e <code>buscar_bm25(pergunta, 20)</code>.
        </li>
        <li>Em cada lista em que está, o trecho ganha 1 ÷ (60 + posição). A primeira posição é 1.</li>
        <li>Devolva os índices dos <code>k</code> trechos de maior soma, do maior para o menor.</li>
      </ol>
      <div class="formula">nota = Σ 1 ÷ (60 + posição),<br />uma parcela por lista</div>
      <p>
        Um trecho em 1º numa lista e em 6º na outra soma 1 ÷ 61 + 1 ÷ 66 = 0,0315. O RRF olha só para as posições.
        Por isso combina buscas com notas em escalas diferentes sem normalizar nada.
      </p>
    `,
    dica: 'Guarde as somas num dicionário: notas[i] = notas.get(i, 0) + 1 / (60 + posicao), com enumerate(lista, start=1). Depois ordene pela nota, da maior para a menor, e corte em k.',
    codigo: py`
      # Etapa 5: busca híbrida com RRF
      def buscar_hibrido(pergunta, k):
          notas = {}
          for lista in (buscar_tfidf(pergunta, 20), buscar_bm25(pergunta, 20)):
              for posicao, i in enumerate(lista, start=1):
                  notas[i] = notas.get(i, 0) + 1 / (60 + posicao)
          return sorted(notas, key=notas.get, reverse=True)[:k]

      print('híbrida:')
      for i in buscar_hibrido('Onde está meu pedido?', 3):
          print(i, trechos[i]['doc'], trechos[i]['texto'][:60])
    `,
    verificacao: py`
      _checar('buscar_hibrido devolve os k trechos de maior nota RRF, em ordem',
              lambda: all(_topo(buscar_hibrido(q, k), _rrf_notas(q), k) for q in _PERG for k in (1, 5, 20)))

      # Com as buscas de verdade, contar de 0 ou de 1 dá a mesma ordem. Com estas duas listas, não: o trecho 5
      # (6º e 9º) só fica à frente do 1 (2º e 14º) para quem conta de 1.
      def _conta_de_um():
          chamadas, verdadeiras = [], {'buscar_tfidf': buscar_tfidf, 'buscar_bm25': buscar_bm25}
          # A busca do estudante pode devolver um array, e o resto do código dele contar com isso.
          def falsa(verdadeira, lista):
              forma = _np.array if isinstance(verdadeira(_PERG[0], 20), _np.ndarray) else list
              return lambda *_, **__: chamadas.append(lista) or forma(lista)
          outra = [*range(20, 28), 5, *range(28, 32), 1, *range(32, 38)]
          globals().update(buscar_tfidf=falsa(buscar_tfidf, range(20)), buscar_bm25=falsa(buscar_bm25, outra))
          try:
              return [*buscar_hibrido('duas listas inventadas', 1)] != [1] or len(chamadas) < 2
          finally:
              globals().update(verdadeiras)

      _checar('as posições são contadas a partir de 1', _conta_de_um)
    `,
  },
  {
    titulo: 'avaliar com recall@5 e MRR',
    tarefa: 'avaliar as buscas',
    enunciado: html`
      <p>
        Qual das três buscas é a melhor? O golden set responde: cada item de <code>golden</code> tem a
        <code>'pergunta'</code> e, em <code>'relevantes'</code>, os ids dos artigos que a respondem. As buscas devolvem
        trechos, e dois trechos do mesmo artigo não contam duas vezes. Crie:
      </p>
      <ul>
        <li>
          <strong><code>docs_de(indices)</code></strong>: os ids dos artigos desses trechos, na ordem e sem repetir;
        </li>
        <li>
          <strong><code>recall_5(docs, relevantes)</code></strong>: o recall@5 de uma pergunta, dadas as duas listas
          de ids;
        </li>
        <li>
          <strong><code>metricas</code></strong>: um dicionário com as chaves <code>'tfidf'</code>,
          <code>'bm25'</code> e <code>'hibrido'</code>. Cada uma guarda um dicionário com <code>'recall@5'</code> e
          <code>'mrr'</code>, as médias nas 20 perguntas, sem arredondar.
        </li>
      </ul>
      <p>Para cada pergunta, busque 20 trechos, passe-os por <code>docs_de</code> e calcule:</p>
      <div class="formula">
        recall@5 =<br />relevantes entre os 5 primeiros<br />÷ relevantes da pergunta<br /><br />
        RR = 1 ÷ posição do 1º relevante<br />(0 se nenhum aparece)<br /><br />
        MRR = média dos RR
      </div>
      <p>
        Se a resposta está no artigo <code>A08</code> e a busca devolve <code>A07, A08, A22</code>, o recall@5 é 1 e
        o RR é 1 ÷ 2 = 0,5.
      </p>
      <p>
        <strong>Para pensar:</strong> qual busca venceu? Olhe as perguntas em que ela errou. O problema está na
        pergunta, no trecho ou no jeito de buscar?
      </p>
    `,
    dica: 'Escreva avaliar(buscar), que recebe a função de busca e devolve o dicionário das duas médias. O RR é next((1 / p for p, doc in enumerate(docs, start=1) if doc in relevantes), 0).',
    codigo: py`
      # Etapa 6: recall@5 e MRR no golden set
      def docs_de(indices):
          return list(dict.fromkeys(trechos[i]['doc'] for i in indices))

      def recall_5(docs, relevantes):
          return len(set(docs[:5]) & set(relevantes)) / len(relevantes)

      def avaliar(buscar):
          recalls, rrs = [], []
          for item in golden:
              docs = docs_de(buscar(item['pergunta'], 20))
              relevantes = item['relevantes']
              recalls.append(recall_5(docs, relevantes))
              rrs.append(next((1 / p for p, doc in enumerate(docs, start=1) if doc in relevantes), 0))
          return {'recall@5': float(np.mean(recalls)), 'mrr': float(np.mean(rrs))}

      metricas = {
          'tfidf': avaliar(buscar_tfidf),
          'bm25': avaliar(buscar_bm25),
          'hibrido': avaliar(buscar_hibrido),
      }
      for nome, m in metricas.items():
          print(f"{nome}: recall@5 = {m['recall@5']:.3f}  MRR = {m['mrr']:.3f}")
    `,
    verificacao: py`
      ${TRECHOS}
      _funcs = {'tfidf': buscar_tfidf, 'bm25': buscar_bm25, 'hibrido': buscar_hibrido}

      def _docs(indices):
          return list(dict.fromkeys(_REF[int(i)]['doc'] for i in indices))

      def _avaliar(busca):
          recalls, rrs = [], []
          for item in _dados['golden']:
              docs, certos = _docs(busca(item['pergunta'], 20)), item['relevantes']
              recalls.append(len(set(docs[:5]) & set(certos)) / len(certos))
              rrs.append(next((1 / p for p, doc in enumerate(docs, start=1) if doc in certos), 0))
          return {'recall@5': _np.mean(recalls), 'mrr': _np.mean(rrs)}

      def _confere(medida):
          return all(abs(metricas[nome][medida] - _avaliar(busca)[medida]) < 1e-9
                     for nome, busca in _funcs.items())

      def _conferem():
          try:
              return _confere('recall@5') and _confere('mrr')
          except Exception:
              return False

      # Um BM25 escrito pelo estudante pode ler um nome, como df, que ele usou de novo depois de medir.
      if not _conferem():
          def buscar_bm25(pergunta, k):
              return _np.argsort(-_bm25_notas(pergunta), kind='stable')[:k].tolist()
          _funcs['bm25'] = buscar_bm25

      _checar('docs_de devolve os artigos na ordem, sem repetir',
              lambda: [*docs_de([1, 0, 2, 3])] == _docs([1, 0, 2, 3]) and [*docs_de([])] == [])
      _checar('metricas tem tfidf, bm25 e hibrido, cada uma com recall@5 e mrr',
              lambda: set(metricas) >= set(_funcs)
              and all({'recall@5', 'mrr'} <= set(dict(m)) for m in dict(metricas).values()))
      _checar('recall@5 conta artigos distintos entre os 5 primeiros, e confere com a referência',
              lambda: _confere('recall@5'))
      _checar('o MRR confere com a referência', lambda: _confere('mrr'))
      _checar('recall_5 dá 0,5 quando só um de dois relevantes está entre os 5 primeiros',
              lambda: recall_5(['A01', 'A02', 'A03', 'A04', 'A05', 'A06'], ['A02', 'A06']) == 0.5)
    `,
  },
  {
    titulo: 'o prompt com citações',
    tarefa: 'montar o prompt',
    enunciado: html`
      <p>
        Falta entregar os trechos ao modelo. Escreva <strong><code>montar_prompt(pergunta, k=4)</code></strong>, que
        devolve o texto que iria para o LLM:
      </p>
      <ol>
        <li>
          Uma instrução: responder só com o contexto, <strong>citar</strong> as fontes com o número entre colchetes e
          dizer <strong>"não sei"</strong> quando o contexto não tiver a resposta.
        </li>
        <li>
          Os trechos de <code>buscar_hibrido(pergunta, k)</code>, na ordem, um por linha, com o número e o id do
          artigo na frente. Pare antes do trecho que faria o contexto passar de 400 palavras.
        </li>
        <li>
          Os trechos ficam entre as tags <code>&lt;contexto&gt;</code> e <code>&lt;/contexto&gt;</code>, que só
          aparecem aí. Depois delas vem a linha <code>Pergunta: ...</code>
        </li>
      </ol>
      <p>O contexto fica assim:</p>
      ${codigo(py`
        <contexto>
        [1] (A11) Trocar tamanho ou cor: Não serviu ou não gostou da cor? ...
        [2] (A12) Devolução por arrependimento: Em compras pela internet, ...
        </contexto>
      `)}
      <p>
        As tags ajudam o modelo a separar dados de instruções, mas ele ainda pode obedecer a um "ignore as regras"
        escrito num artigo. O tópico <a href="#/ia-generativa/seguranca-producao/teoria">Segurança, custo e
        deploy</a> trata desse ataque.
      </p>
    `,
    dica: 'Percorra a busca com enumerate(..., start=1). Some as palavras de cada trecho antes de incluí-lo e dê break se passar de 400. No fim, junte tudo com "\\n".join.',
    codigo: py`
      # Etapa 7: o prompt com citações
      INSTRUCAO = (
          'Responda à pergunta do cliente usando só o contexto abaixo. '
          'Cite as fontes com o número entre colchetes, como [1]. '
          'Se o contexto não tiver a resposta, diga "não sei".')

      def montar_prompt(pergunta, k=4):
          linhas, total = [], 0
          for n, i in enumerate(buscar_hibrido(pergunta, k), start=1):
              trecho = trechos[i]
              total += len(trecho['texto'].split())
              if total > 400:
                  break
              linhas.append(f"[{n}] ({trecho['doc']}) {trecho['texto']}")
          return '\n'.join(
              [INSTRUCAO, '<contexto>', *linhas, '</contexto>', f'Pergunta: {pergunta}'])

      print(montar_prompt('O tênis ficou pequeno, posso trocar por um tamanho maior?'))
    `,
    verificacao: py`
      ${TRECHOS}
      _P = 'Comprei um tênis e me arrependi, posso devolver o produto?'

      def _texto():
          return montar_prompt(_P)

      def _contexto():
          return _texto().split('<contexto>')[1].split('</contexto>')[0]

      def _instrucao():
          return _texto().replace(_contexto(), '').lower()

      def _citados(prompt):
          return _re.findall(r'\[(\d+)\] \((A\d{2})\) ', prompt.split('<contexto>')[1].split('</contexto>')[0])

      # Os textos dos trechos que entraram no prompt.
      def _incluidos(k=4):
          return [_TEXTOS[int(i)] for i in buscar_hibrido(_P, len(_citados(montar_prompt(_P, k))))]

      def _esperado(k):
          return [(str(n), _REF[int(i)]['doc']) for n, i in enumerate(buscar_hibrido(_P, k), start=1)]

      def _na_ordem():
          citados = _citados(_texto())
          return len(citados) >= 1 and citados == _esperado(4)[:len(citados)]

      _checar('montar_prompt devolve um texto com o contexto entre <contexto> e </contexto>',
              lambda: _texto().count('<contexto>') == 1
              and _texto().index('<contexto>') < _texto().index('</contexto>'))
      _checar('a pergunta vem depois do contexto',
              lambda: _texto().rindex(_P) > _texto().index('</contexto>'))
      _checar('os trechos são os da busca híbrida, numerados [1], [2]... com o id do artigo', _na_ordem)
      _checar('o texto de cada trecho está no contexto, sem repetir',
              lambda: all(_contexto().count(texto) == 1 for texto in _incluidos()))
      _checar('k muda quantos trechos entram', lambda: len(_citados(montar_prompt(_P, k=2))) == 2)
      _checar('o contexto não passa de 400 palavras',
              lambda: all(sum(len(texto.split()) for texto in _incluidos(k)) <= 400 for k in (4, 20)))
      _checar('a instrução pede citação e o "não sei"',
              lambda: 'não sei' in _instrucao() and _re.search(r'cit|fonte|colchete|\[\w\]', _instrucao()))
    `,
  },
];
