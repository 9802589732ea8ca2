/*
 * Builds a Python course project, in eight steps, that makes word embeddings from simulated
 * help-desk phrases and measures how well they retrieve an FAQ entry of the right theme. Data
 * flows one way: phrase counts give the idf weights and the co-occurrence matrix, PPMI and SVD
 * turn that matrix into word vectors, and weighted sums of those become phrase vectors for search.
 * Later steps read names that earlier ones define, such as idf, E, norm, Q and recall, so neither
 * the order of steps nor those names can change alone. The figures in medidas are constants, a few
 * of them interpolated into the Python checks.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo cita do projeto. Recalls e frações de consultas estão em porcentagem. */
export const medidas = {
  palavras: 83,
  cosseno: { boletoFatura: 1, boletoSenha: 0.04, contaBoleto: 0.74, contaSenha: 0.7 },
  parafrase: { tfidf: 0, denso: 0.92 },
  recall: { tfidf: 63.2, 2: 32.2, 4: 54.8, 6: 88.2, 8: 95, 16: 94.5, 64: 95.8 },
  erros: { todos: 22, comPalavraAmbigua: 22 },
  mudaOPrimeiro: { escalar: 44, euclidiana: 62, normalizado: 0 },
  recallSemNormalizar: { escalar: 94.8, euclidiana: 91.8 },
  gb: { float32: 6.144, int8: 1.536, binario: 0.192 },
  comprimido: { float32: 94.5, int8: 94.5, binario: 68 },
  /** Só os sinais: das 64 dimensões da SVD, de 512 direções sorteadas, e das 16 com os 10 primeiros reordenados. */
  binario: { com64: 43, com512Direcoes: 95.2, comoPeneira: 91.2 },
  negacao: { denso: 0.996, tfidf: 0.897, peso: 71, normaDeNao: 0.44, normaDeCartao: 1.25 },
  entreTemas: { antes: 0.26, soConteudo: 0.02, centrado: 0.11, recallCentrado: 95.5 },
};

/**
 * Synonyms share a group, and a phrase takes at most one word from each group, so "boleto" and
 * "fatura" never co-occur yet keep the same companions, which the PPMI step depends on. Four words
 * (conta, pagar, trocar, pedido) serve two themes: 72 entries give 68 distinct words, plus 15
 * function words makes the 83 in medidas. randint excludes its upper bound, hence grupos_max + 1,
 * and each phrase gets 1 to 3 function words, possibly repeated. Each draw advances one seeded
 * generator, so adding, removing or reordering draws, or editing the word lists, changes the
 * phrases and the figures expected by the checks.
 */
const SETUP = py`
  import numpy as np

  # Cada tema tem três grupos de palavras intercambiáveis. Uma frase usa no máximo uma de cada grupo.
  TEMAS = {
      'boleto': [['boleto', 'fatura', 'conta'], ['via', 'copia', 'segunda'], ['emitir', 'gerar', 'pagar']],
      'senha': [['senha', 'acesso', 'conta'], ['esqueci', 'perdi', 'bloqueei'], ['trocar', 'redefinir', 'recuperar']],
      'cancelar': [['cancelar', 'encerrar', 'desistir'], ['plano', 'assinatura', 'contrato'], ['multa', 'taxa', 'fidelidade']],
      'reembolso': [['reembolso', 'estorno', 'devolucao'], ['cobrado', 'debitado', 'pedido'], ['duas', 'duplicado', 'repetido']],
      'entrega': [['entrega', 'pedido', 'encomenda'], ['atrasou', 'atrasada', 'demora'], ['rastrear', 'acompanhar', 'localizar']],
      'cartao': [['cartao', 'credito', 'debito'], ['aceita', 'recebe', 'pagar'], ['parcelar', 'parcelas', 'vezes']],
      'endereco': [['endereco', 'cep', 'residencia'], ['mudar', 'alterar', 'trocar'], ['cadastro', 'dados', 'perfil']],
      'horario': [['horario', 'atendimento', 'expediente'], ['abre', 'funciona', 'fecha'], ['sabado', 'domingo', 'feriado']],
  }
  FUNCAO = ['como', 'quero', 'preciso', 'de', 'o', 'a', 'meu', 'minha', 'para', 'consigo', 'do', 'da', 'no', 'qual', 'nao']
  _VOCAB = sorted({*FUNCAO, *(palavra for grupos in TEMAS.values() for grupo in grupos for palavra in grupo)})

  def gerar_frases(n, semente=0, grupos_min=2, grupos_max=3):
      """Devolve duas listas: n frases e o tema de cada uma."""
      rng = np.random.RandomState(semente)
      nomes = list(TEMAS)
      frases, temas = [], []
      for _ in range(n):
          tema = nomes[rng.randint(len(nomes))]
          m = rng.randint(grupos_min, grupos_max + 1)
          palavras = [TEMAS[tema][g][rng.randint(3)] for g in rng.permutation(3)[:m]]
          palavras += [FUNCAO[rng.randint(len(FUNCAO))] for _ in range(rng.randint(1, 4))]
          rng.shuffle(palavras)
          frases.append(' '.join(palavras))
          temas.append(tema)
      return frases, temas
`;

/**
 * Goes into both the skeleton and the solution of the first step, so both start from identical
 * data. Queries carry one content word and FAQ entries two: a query with "fatura" shares no
 * content word with an entry built from "boleto" and "emitir", which is where TF-IDF fails and
 * dense vectors can still match. vocab covers all three sets, so bow finds a column for each of
 * their words, and sorting gives the alphabetical order of _VOCAB that the checks index by. The
 * sizes are repeated elsewhere: 6001 in the idf check and 400 in the random pairs of the last
 * step.
 */
const DADOS = py`
  corpus, _ = gerar_frases(6000, semente=0)
  base, tema_base = gerar_frases(40, semente=1, grupos_min=2, grupos_max=2)
  consultas, tema_cons = gerar_frases(400, semente=2, grupos_min=1, grupos_max=1)
  vocab = sorted({p for frase in corpus + base + consultas for p in frase.split()})
  ix = {p: i for i, p in enumerate(vocab)}
`;

/** bow e cos_pal leem ix, que um `for` do estudante pode ter refeito. */
const CONFERIR = py`
  ${REF}
  ix = {_p: _i for _i, _p in enumerate(_VOCAB)}
`;

/**
 * Checks mix broad properties with expected figures, so a change to data, seeds or formulas means
 * measuring those again. With 400 queries, one query is worth 0.0025: the 0.008 tolerance on
 * recall lets three differ, while 0.004 on recall_centrado lets only one. SVD columns are defined
 * up to sign, so E is checked by column norms instead of entries: U has unit columns, and scaling
 * by the root of a singular value makes that root the norm. Rankings by cosine and Euclidean
 * distance agree after normalizing because the squared distance is 2 − 2 cos: cosine 0.92 gives
 * 0.16, cosine 0 gives 2.
 */
export default montarProjeto({
  prefixo: 'pemb',
  setup: SETUP,
  etapas: [
    {
      titulo: 'TF-IDF: o vetor das palavras iguais',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma central de atendimento tem uma FAQ de 40 perguntas (<code>base</code>) e recebe
          400 perguntas novas (<code>consultas</code>). São 8 temas, cheios de sinônimos: um cliente diz "boleto", outro
          diz "fatura". Você vai construir embeddings a partir de um <code>corpus</code> de 6.000 frases e usá-los para
          achar, na FAQ, uma pergunta do tema certo. As frases são simuladas: palavras sorteadas, sem acento e fora de
          ordem.
        </p>
        <p><strong>Esta etapa:</strong> o baseline, que só reconhece palavras iguais. Crie:</p>
        <ul>
          <li>
            <strong><code>bow(frases)</code></strong>: um array de floats com uma linha por frase e uma coluna por palavra
            de <code>vocab</code>, com quantas vezes a palavra aparece na frase (separe nos espaços);
          </li>
          <li><strong><code>B_corpus</code></strong>: <code>bow(corpus)</code>;</li>
          <li>
            <strong><code>idf</code></strong>: um array com ln((1 + N) ÷ (1 + df)) + 1 para cada palavra, em que N = 6.000 e
            df é o número de frases do corpus que contêm a palavra;
          </li>
          <li>
            <strong><code>tfidf(frases)</code></strong>: as contagens vezes <code>idf</code>, com cada linha dividida pela
            sua norma (no mínimo 1e-12, para não dividir por zero);
          </li>
          <li>
            <strong><code>sim_sem_comum</code></strong>: o cosseno TF-IDF entre <code>'segunda via fatura'</code> e
            <code>'emitir copia boleto'</code>, que pedem a mesma coisa.
          </li>
        </ul>
      `,
      esqueleto: py`
        ${DADOS}

        def bow(frases):
            pass
      `,
      codigo: py`
        ${DADOS}

        def bow(frases):
            B = np.zeros((len(frases), len(vocab)))
            for linha, frase in enumerate(frases):
                for palavra in frase.split():
                    B[linha, ix[palavra]] += 1
            return B

        B_corpus = bow(corpus)
        idf = np.log((1 + len(corpus)) / (1 + (B_corpus > 0).sum(axis=0))) + 1

        def tfidf(frases):
            X = bow(frases) * idf
            return X / np.maximum(np.linalg.norm(X, axis=1, keepdims=True), 1e-12)

        mesmo_pedido = ['segunda via fatura', 'emitir copia boleto']
        a, b = tfidf(mesmo_pedido)
        sim_sem_comum = a @ b
        print(f'vocabulário de {len(vocab)} palavras; TF-IDF de duas frases sem palavra comum: {sim_sem_comum:.2f}')
      `,
      dica: 'ix[palavra] é a coluna da palavra. O df conta frases, não ocorrências: df = (B_corpus > 0).sum(axis=0), e idf = np.log((1 + 6000) / (1 + df)) + 1. Para a norma de cada linha, use axis=1 e keepdims=True.',
      verificacao: py`
        ${CONFERIR}
        _checar('bow conta as palavras',
                lambda: bow(['o o boleto'])[0][_VOCAB.index('o')] == 2 and bow(['o o boleto'])[0][_VOCAB.index('boleto')] == 1)
        _checar('tfidf tem norma 1', lambda: np.allclose(np.linalg.norm(tfidf(base), axis=1), 1))
        _checar('sem palavra comum, similaridade zero', lambda: _perto(sim_sem_comum, 0))
        _B = np.array([[_frase.count(_p) for _p in _VOCAB] for _frase in map(str.split, corpus)])
        _idf = np.log(6001 / (1 + (_B > 0).sum(axis=0))) + 1
        _X = _B[:50] * _idf
        # Com N no lugar de 1 + N, o idf muda só 0,00017.
        _checar('B_corpus e idf conferem', lambda: np.array_equal(B_corpus, _B) and np.allclose(idf, _idf, atol=1e-4))
        _checar('tfidf pesa cada contagem pelo idf',
                lambda: np.allclose(tfidf(corpus[:50]), _X / np.linalg.norm(_X, axis=1, keepdims=True), atol=1e-3))
      `,
    },
    {
      titulo: 'Coocorrência e PPMI',
      enunciado: html`
        <p>
          Quem diz "boleto" não diz "fatura" na mesma frase. Mas as duas andam com "emitir". Meça as companhias de cada
          palavra, em dois arrays de 83 × 83:
        </p>
        <ul>
          <li>
            <strong><code>C</code></strong>: as coocorrências, <code>B_corpus</code> transposta vezes
            <code>B_corpus</code>, com a diagonal zerada;
          </li>
          <li><strong><code>ppmi</code></strong>: max(PMI, 0) onde C &gt; 0, e 0 no resto.</li>
        </ul>
        <p>
          Com total = a soma de <code>C</code> e p = a soma de cada linha ÷ total, PMI(a, b) = ln[(C[a, b] ÷ total) ÷ (p[a]
          × p[b])]. Para não tirar o logaritmo de zero, use max(C ÷ total, 1e-12) no numerador.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        C = B_corpus.T @ B_corpus
        np.fill_diagonal(C, 0)
        total = C.sum()
        p = C.sum(axis=1) / total
        pmi = np.log(np.maximum(C / total, 1e-12) / np.outer(p, p))
        ppmi = np.where(C > 0, np.maximum(pmi, 0), 0)

        juntas, afinidade = C[ix['boleto']], ppmi[ix['boleto']]
        print(f"boleto e fatura na mesma frase: {juntas[ix['fatura']]:.0f} | boleto e emitir: {juntas[ix['emitir']]:.0f}")
        print(f"PPMI(boleto, emitir) = {afinidade[ix['emitir']]:.2f} | PPMI(boleto, senha) = {afinidade[ix['senha']]:.2f}")
      `,
      dica: 'np.fill_diagonal(C, 0) altera C e não devolve nada; chame-a antes de somar. np.outer(p, p) traz p[a] × p[b] para todos os pares.',
      verificacao: py`
        ${REF}
        _checar('C e ppmi são simétricas', lambda: np.allclose(C, np.transpose(C)) and np.allclose(ppmi, np.transpose(ppmi)))
        _checar('ppmi não tem negativos', lambda: np.min(ppmi) >= 0)
        _boleto, _fatura, _emitir = map(_VOCAB.index, ('boleto', 'fatura', 'emitir'))
        _checar('sinônimos quase nunca aparecem juntos, mas têm as mesmas companhias',
                lambda: C[_boleto][_fatura] == 0 and ppmi[_boleto][_emitir] > 1 and ppmi[_fatura][_emitir] > 1)
        _C = B_corpus.T @ B_corpus * (1.0 - np.eye(len(_VOCAB)))
        _acaso = np.outer(_C.sum(axis=1), _C.sum(axis=1)) / _C.sum()
        _checar('C confere, com a diagonal zerada', lambda: np.allclose(C, _C))
        _checar('ppmi confere', lambda: np.allclose(ppmi, np.log(np.maximum(_C / _acaso, 1)), atol=1e-3))
      `,
    },
    {
      titulo: 'SVD: de companhias a vetores densos',
      enunciado: html`
        <p>
          Cada linha de <code>ppmi</code> já descreve uma palavra, com 83 números. A SVD a resume em poucas dimensões, da
          mais importante para a menos. <code>Sv</code> traz os valores singulares, o peso de cada uma. Crie:
        </p>
        <ul>
          <li>
            <strong><code>emb_palavras(k)</code></strong>: as k primeiras colunas de <code>U</code>, cada uma multiplicada
            pela raiz quadrada do seu valor singular;
          </li>
          <li><strong><code>E</code></strong>: o array <code>emb_palavras(16)</code>, uma linha por palavra;</li>
          <li>
            <strong><code>cos_pal(a, b)</code></strong>: o cosseno entre as linhas de <code>E</code> de duas palavras, como
            em <code>cos_pal('boleto', 'fatura')</code>;
          </li>
          <li>
            <strong><code>vizinhos_conta</code></strong>: a lista das 4 palavras de maior cosseno com "conta", sem ela
            mesma, do maior para o menor (no empate, a ordem de <code>vocab</code>).
          </li>
        </ul>
        <p>"Conta" pode ser a que se paga ou a que tem senha, e vai ganhar um vetor só. De que lado ele fica?</p>
      `,
      esqueleto: py`
        U, Sv, Vt = np.linalg.svd(ppmi)

        def emb_palavras(k):
            pass
      `,
      codigo: py`
        U, Sv, Vt = np.linalg.svd(ppmi)

        def emb_palavras(k):
            return U[:, :k] * np.sqrt(Sv[:k])

        E = emb_palavras(16)

        def cos_pal(a, b):
            u, v = E[ix[a]], E[ix[b]]
            return u @ v / (np.linalg.norm(u) * np.linalg.norm(v))

        outras = [palavra for palavra in vocab if palavra != 'conta']
        vizinhos_conta = sorted(outras, key=lambda palavra: -cos_pal('conta', palavra))[:4]
        print(f"cos(boleto, fatura) = {cos_pal('boleto', 'fatura'):.2f}; "
              f"cos(esqueci, perdi) = {cos_pal('esqueci', 'perdi'):.2f}; "
              f"cos(boleto, senha) = {cos_pal('boleto', 'senha'):.2f}")
        print(f"vizinhos de conta: {vizinhos_conta} | cos(conta, senha) = {cos_pal('conta', 'senha'):.2f}")
      `,
      dica: 'Multiplicar uma matriz de k colunas por um vetor de k números multiplica cada coluna pelo seu número. As linhas de E não têm norma 1: o cosseno precisa dividir pelas duas normas.',
      verificacao: py`
        ${CONFERIR}
        _checar('E tem 16 dimensões por palavra', lambda: np.shape(E) == (len(_VOCAB), 16))
        _checar('sinônimos ficam juntos', lambda: cos_pal('boleto', 'fatura') > 0.9 and cos_pal('esqueci', 'perdi') > 0.9)
        _checar('temas diferentes ficam longe', lambda: abs(cos_pal('boleto', 'senha')) < 0.3)
        _checar('os vizinhos de "conta" são de um tema só',
                lambda: len(vizinhos_conta) == 4
                and set(vizinhos_conta) <= {'boleto', 'fatura', 'emitir', 'via', 'copia', 'segunda', 'gerar', 'pagar'})
        _checar('mas "conta" fica mais perto de "senha" do que "boleto" fica: o vetor mistura os sentidos',
                lambda: cos_pal('conta', 'senha') > cos_pal('boleto', 'senha') + 0.05)
        _checar('emb_palavras e E conferem: cada coluna tem por norma a raiz do seu valor singular',
                lambda: np.allclose(np.linalg.norm(E, axis=0), np.sqrt(Sv[:16]), atol=1e-3)
                and np.allclose(np.linalg.norm(emb_palavras(3), axis=0), np.sqrt(Sv[:3]), atol=1e-3))
        _checar('cos_pal confere', lambda: abs(cos_pal('conta', 'senha') - 0.703) < 0.01 and abs(cos_pal('o', 'o') - 1) < 0.01)
        _checar('vizinhos_conta confere, do maior cosseno para o menor',
                lambda: list(vizinhos_conta) == ['boleto', 'fatura', 'gerar', 'emitir'])
      `,
    },
    {
      titulo: 'Busca semântica',
      enunciado: html`
        <p>O vetor de uma frase junta os das suas palavras, com mais peso para as raras. Crie:</p>
        <ul>
          <li>
            <strong><code>emb_frases(frases, E)</code></strong>: (contagens × <code>idf</code>) vezes a matriz
            <code>E</code>, com cada linha dividida pela sua norma (no mínimo 1e-12);
          </li>
          <li>
            <strong><code>recall1(Q, D)</code></strong>: recebe os vetores das consultas e os da FAQ. A resposta de cada
            consulta é a frase da FAQ de maior produto escalar (no empate, a primeira). Devolve o recall@1: a fração, de 0
            a 1, das consultas cuja resposta é do mesmo tema, segundo <code>tema_cons</code> e <code>tema_base</code>;
          </li>
          <li>
            <strong><code>sim_densa</code></strong>: o cosseno entre <code>'segunda via fatura'</code> e
            <code>'emitir copia boleto'</code>, agora com <code>E</code>;
          </li>
          <li>
            <strong><code>recall</code></strong>: um dicionário com o recall@1 do TF-IDF, na chave <code>'tfidf'</code>, e
            o dos vetores de <code>emb_palavras(k)</code>, nas chaves inteiras 2, 8, 16 e 64.
          </li>
        </ul>
      `,
      esqueleto: py`
        def emb_frases(frases, E):
            pass

        def recall1(Q, D):
            pass
      `,
      codigo: py`
        def emb_frases(frases, E):
            X = (bow(frases) * idf) @ E
            return X / np.maximum(np.linalg.norm(X, axis=1, keepdims=True), 1e-12)

        def recall1(Q, D):
            respostas = (Q @ D.T).argmax(axis=1)
            return float(np.mean(np.array(tema_base)[respostas] == np.array(tema_cons)))

        a, b = emb_frases(mesmo_pedido, E)
        sim_densa = a @ b
        recall = {'tfidf': recall1(tfidf(consultas), tfidf(base))}
        for k in (2, 8, 16, 64):
            Ek = emb_palavras(k)
            recall[k] = recall1(emb_frases(consultas, Ek), emb_frases(base, Ek))
        print(f'as duas frases sem palavra comum: TF-IDF {sim_sem_comum:.2f}; denso {sim_densa:.2f}')
        print('recall@1:', {chave: f'{valor:.0%}' for chave, valor in recall.items()})
      `,
      dica: 'Q @ D.T tem uma linha por consulta e uma coluna por frase da FAQ. argmax(axis=1) dá a resposta de cada consulta e já desempata pela primeira. Os temas são listas: converta-os com np.array antes de indexar.',
      verificacao: py`
        ${CONFERIR}
        vocab = list(_VOCAB)
        _checar('as frases de mesmo sentido ficam perto no denso', lambda: sim_densa > 0.9)
        _checar('o denso com 16 dimensões passa de 90%', lambda: recall[16] > 0.9)
        _checar('o TF-IDF fica abaixo de 75%', lambda: recall['tfidf'] < 0.75)
        _checar('2 dimensões não bastam para 8 temas', lambda: recall[2] < 0.6)
        _frases = ['como emitir a copia do boleto', 'perdi a senha', 'o pedido o pedido']
        _X = (np.array([[_frase.split().count(_p) for _p in _VOCAB] for _frase in _frases]) * idf) @ E
        _checar('emb_frases confere: pesa pelo idf e devolve linhas de norma 1',
                lambda: np.allclose(emb_frases(_frases, E), _X / np.linalg.norm(_X, axis=1, keepdims=True), atol=1e-4))
        _checar('sim_densa confere', lambda: abs(sim_densa - 0.921) < 0.01)
        _checar('os cinco valores de recall conferem',
                lambda: all(abs(recall[k] - v) < 0.008
                            for k, v in {'tfidf': 0.6325, 2: 0.3225, 8: 0.95, 16: 0.945, 64: 0.9575}.items()))
      `,
    },
    {
      titulo: 'Cosseno, produto escalar e distância',
      enunciado: html`
        <p>
          E se ninguém normalizar? <code>Xq</code> e <code>Xd</code> são os vetores das consultas e da FAQ como saem da
          soma, e <code>top_cos</code> guarda a resposta de cada consulta pelo cosseno. Calcule a fração das consultas, de 0
          a 1, em que a resposta deixa de ser a de <code>top_cos</code>:
        </p>
        <ul>
          <li><strong><code>difere_dot</code></strong>: pelo maior produto escalar, sem normalizar;</li>
          <li><strong><code>difere_euc</code></strong>: pela menor distância euclidiana, sem normalizar;</li>
          <li><strong><code>difere_normalizado</code></strong>: pela menor distância entre os vetores normalizados.</li>
        </ul>
        <p>Compare a frase escolhida, não o tema dela. A distância ao quadrado dá a mesma ordem e dispensa a raiz.</p>
      `,
      ...continuar(
        py`
          Xq = (bow(consultas) * idf) @ E
          Xd = (bow(base) * idf) @ E

          def norm(X):
              return X / np.maximum(np.linalg.norm(X, axis=1, keepdims=True), 1e-12)

          top_cos = (norm(Xq) @ norm(Xd).T).argmax(axis=1)
        `,
        py`
          def mais_proxima(A, B):
              return ((A[:, None, :] - B[None, :, :]) ** 2).sum(axis=2).argmin(axis=1)

          difere_dot = np.mean((Xq @ Xd.T).argmax(axis=1) != top_cos)
          difere_euc = np.mean(mais_proxima(Xq, Xd) != top_cos)
          difere_normalizado = np.mean(mais_proxima(norm(Xq), norm(Xd)) != top_cos)
          print(f'sem normalizar, o primeiro resultado muda em {difere_dot:.0%} (produto escalar) '
                f'e {difere_euc:.0%} (euclidiana) das consultas')
          print(f'normalizando: muda em {difere_normalizado:.0%}')
        `,
      ),
      dica: 'Xq[:, None, :] - Xd[None, :, :] traz a diferença de cada consulta para cada frase, no formato 400 × 40 × 16. Na distância, a melhor é a menor: argmin.',
      verificacao: py`
        ${REF}
        _checar('sem normalizar, o produto escalar muda o primeiro resultado em muitas consultas', lambda: difere_dot > 0.2)
        _checar('a euclidiana também', lambda: difere_euc > 0.2)
        _checar('normalizados, os rankings coincidem', lambda: difere_normalizado == 0)
        _q, _d = (_X / np.linalg.norm(_X, axis=1, keepdims=True) for _X in (Xq[:3], Xd))
        _checar('a identidade |a − b|² = 2 − 2 cos',
                lambda: np.allclose(((_q[:, None] - _d) ** 2).sum(axis=2), 2 - 2 * _q @ _d.T))
        _checar('difere_dot e difere_euc conferem', lambda: abs(difere_dot - 0.44) < 0.01 and abs(difere_euc - 0.6175) < 0.01)
      `,
    },
    {
      titulo: 'Quanto ocupa e quanto perde ao comprimir',
      enunciado: html`
        <p>
          Crie dois dicionários, ambos com as chaves <code>'float32'</code>, <code>'int8'</code> e <code>'binario'</code>.
        </p>
        <p>
          <strong><code>gb</code></strong>: quantos gigabytes (10⁹ bytes) ocupa um milhão de vetores de 1.536 dimensões,
          com 4 bytes, 1 byte e 1 bit por número. Não arredonde.
        </p>
        <p><strong><code>recall_comp</code></strong>: o recall@1 de <code>Q</code> contra <code>D</code> em cada formato:</p>
        <ul>
          <li><code>'float32'</code>: os vetores como estão;</li>
          <li>
            <code>'int8'</code>: os dois divididos por uma mesma escala e arredondados com <code>np.round</code>. A escala é
            o maior valor absoluto de <code>Q</code> e <code>D</code> juntos ÷ 127. Deixe o resultado em float: um produto
            entre arrays <code>np.int8</code> estoura sem avisar;
          </li>
          <li><code>'binario'</code>: só os sinais dos dois, +1 ou −1.</li>
        </ul>
      `,
      ...continuar(
        'Q, D = emb_frases(consultas, E), emb_frases(base, E)',
        py`
          numeros = 1_000_000 * 1536
          gb = {'float32': numeros * 4 / 1e9, 'int8': numeros / 1e9, 'binario': numeros / 8 / 1e9}

          escala = max(np.abs(Q).max(), np.abs(D).max()) / 127
          recall_comp = {
              'float32': recall1(Q, D),
              'int8': recall1(np.round(Q / escala), np.round(D / escala)),
              'binario': recall1(np.sign(Q), np.sign(D)),
          }
          print('1 milhão de vetores de 1.536 dimensões:', ' | '.join(f'{nome} {v:.2f} GB' for nome, v in gb.items()))
          print('recall@1 com 16 dimensões:', ' | '.join(f'{nome} {v:.1%}' for nome, v in recall_comp.items()))
        `,
      ),
      dica: 'Um byte tem 8 bits. np.sign dá os sinais, e recall1 serve para os três formatos.',
      verificacao: py`
        ${REF}
        _checar('float32 ocupa 6,1 GB', lambda: _perto(gb['float32'], 6.144, 1e-9) and _perto(gb['binario'], 0.192, 1e-9))
        _checar('int8 quase não perde', lambda: _perto(recall_comp['int8'], recall_comp['float32'], 0.02))
        _checar('binário com só 16 dimensões perde muito', lambda: recall_comp['binario'] < recall_comp['float32'] - 0.15)
        _checar('int8 ocupa um quarto do float32', lambda: _perto(gb['int8'], 1.536))
        _checar('recall_comp confere',
                lambda: _perto(100 * recall_comp['float32'], ${medidas.comprimido.float32}, 0.8)
                and _perto(100 * recall_comp['binario'], ${medidas.comprimido.binario}, 0.8))
      `,
    },
    {
      titulo: 'A negação some na média',
      enunciado: html`
        <p>
          <code>'aceita cartao'</code> e <code>'nao aceita cartao'</code> dizem o contrário uma da outra. Os vetores
          percebem? Crie:
        </p>
        <ul>
          <li><strong><code>cos_negacao_denso</code></strong>: o cosseno entre as duas frases, com <code>E</code>;</li>
          <li><strong><code>cos_negacao_tfidf</code></strong>: o mesmo cosseno, no TF-IDF;</li>
          <li>
            <strong><code>peso_nao</code></strong>: o idf de <code>'nao'</code> dividido pelo idf médio de
            <code>CONTEUDO</code>, a lista das 72 palavras dos temas (as que servem a dois temas contam duas vezes).
          </li>
        </ul>
      `,
      ...continuar(
        'CONTEUDO = [palavra for grupos in TEMAS.values() for grupo in grupos for palavra in grupo]',
        py`
          opostas = ['aceita cartao', 'nao aceita cartao']
          a, b = emb_frases(opostas, E)
          cos_negacao_denso = a @ b
          a, b = tfidf(opostas)
          cos_negacao_tfidf = a @ b
          peso_nao = idf[ix['nao']] / np.mean([idf[ix[palavra]] for palavra in CONTEUDO])
          print(f'"aceita cartao" e "nao aceita cartao": denso {cos_negacao_denso:.3f}; TF-IDF {cos_negacao_tfidf:.3f}')
          print(f'o idf de "nao" é {peso_nao:.0%} do idf médio das palavras de conteúdo')
        `,
      ),
      dica: 'emb_frases e tfidf recebem uma lista de frases e devolvem linhas de norma 1: o cosseno é o produto escalar das duas linhas. O idf de uma palavra é idf[ix[palavra]].',
      verificacao: py`
        ${REF}
        _checar('no denso, as frases opostas ficam quase iguais', lambda: cos_negacao_denso > 0.95)
        _checar('no TF-IDF também ficam perto', lambda: cos_negacao_tfidf > 0.75)
        _checar('"nao" pesa menos que uma palavra de conteúdo', lambda: peso_nao < 1)
        _checar('os dois cossenos conferem',
                lambda: abs(cos_negacao_denso - 0.9956) < 0.002 and abs(cos_negacao_tfidf - 0.8968) < 0.004)
        _checar('peso_nao confere', lambda: abs(peso_nao - 0.7105) < 0.005)
      `,
    },
    {
      titulo: 'Todos parecidos com todos',
      enunciado: html`
        <p>
          Perguntas de temas diferentes deveriam ter cosseno perto de zero. Têm? O código sorteia 2.000 pares de consultas
          (<code>i</code>, <code>j</code>), e a máscara <code>diferentes</code> marca os de temas diferentes. Crie
          <strong><code>cos_medio</code></strong>: a média, só nesses pares, do produto escalar entre as duas linhas de
          <code>Q</code>.
        </p>
        <p>
          Depois centralize. Calcule os vetores das 6.000 frases do corpus sem normalizar, (contagens × <code>idf</code>)
          vezes <code>E</code>, e tire o vetor médio deles. Subtraia-o de <code>Xq</code> e de <code>Xd</code> e só então
          normalize. Com os vetores centralizados, crie:
        </p>
        <ul>
          <li><strong><code>cos_medio_centrado</code></strong>: a mesma média, nos mesmos pares;</li>
          <li><strong><code>recall_centrado</code></strong>: o recall@1.</li>
        </ul>
      `,
      ...continuar(
        py`
          rp = np.random.RandomState(0)
          i = rp.randint(0, 400, 2000)
          j = rp.randint(0, 400, 2000)
          diferentes = np.array(tema_cons)[i] != np.array(tema_cons)[j]
        `,
        py`
          def media_entre_temas(V):
              return (V[i] * V[j]).sum(axis=1)[diferentes].mean()

          cos_medio = media_entre_temas(Q)

          centro = ((B_corpus * idf) @ E).mean(axis=0)
          Qc, Dc = norm(Xq - centro), norm(Xd - centro)
          cos_medio_centrado = media_entre_temas(Qc)
          recall_centrado = recall1(Qc, Dc)
          print(f'cosseno médio entre temas diferentes: {cos_medio:.2f}; centralizando: {cos_medio_centrado:.2f}')
          print(f'recall@1: {recall[16]:.1%} antes, {recall_centrado:.1%} centralizado')
        `,
      ),
      dica: '(Q[i] * Q[j]).sum(axis=1) dá o produto escalar de cada par. O vetor médio tem 16 números: é a média com axis=0.',
      verificacao: py`
        ${REF}
        _checar('assuntos diferentes já têm cosseno positivo', lambda: cos_medio > 0.15)
        _checar('centralizar aproxima de zero', lambda: cos_medio_centrado < cos_medio / 2)
        _checar('e não piora a busca', lambda: 100 * recall_centrado >= ${medidas.recall[16]} - 2)
        _checar('cos_medio e cos_medio_centrado conferem',
                lambda: abs(cos_medio - 0.2636) < 0.006 and abs(cos_medio_centrado - 0.1055) < 0.006)
        _checar('recall_centrado confere', lambda: abs(recall_centrado - 0.955) < 0.004)
      `,
    },
  ],
});
