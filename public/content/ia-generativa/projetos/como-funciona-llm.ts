/*
 * Defines a guided project, in Portuguese, where a learner writes Python that builds a toy
 * language model, from splitting text into tokens to pricing a conversation. The constants in
 * medidas serve the article, and several are also pasted into the Python checks, so changing one
 * of those moves both the quoted figure and the accepted answer. JSON.stringify output works there
 * as a Python literal because the values are just strings, numbers, arrays and objects; a boolean
 * or null would come out as a name Python lacks. Other expected values, such as the 23.439 unigram
 * perplexity, are written straight into a check and must be updated by hand.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo cita do projeto. As frações estão em porcentagem, e os custos, em dólares. */
export const medidas = {
  frases: 3000,
  vocabulario: 36,
  primeirasFusoes: ['o_', 'a_', 'en', 'ent'],
  tokensPorPalavra: [
    [0, 5.28],
    [10, 3.76],
    [40, 2.64],
  ],
  reembolso: ['re', 'em', 'b', 'ol', 'so_'],
  reembolsado: ['re', 'em', 'b', 'ol', 's', 'a', 'd', 'o_'],
  perplexidade: { unigrama: 23.4, bigrama: 3.17, trigrama: 2.92 },
  bitsDoBigrama: 1.66,
  temperaturas: [
    { T: 0.3, azul: 86, entropia: 0.71, nucleo: 2 },
    { T: 1, azul: 43, entropia: 2.26, nucleo: 5 },
    { T: 2, azul: 27, entropia: 2.74, nucleo: 6 },
  ],
  paresNovos: { zero: 0, baixa: 0.5, um: 6.3, alta: 48.2 },
  fraseRepetida: 'o reembolso',
  acertoEmbaralhada: 99.8,
  logprob: { verdadeira: -1.48, estranha: -2.37, plausivel: -1.34, contraria: -1.36 },
  custos: [
    { turnos: 5, semCache: 0.05145, comCache: 0.02283 },
    { turnos: 20, semCache: 0.3453, comCache: 0.10527 },
    { turnos: 50, semCache: 1.56075, comCache: 0.332925 },
  ],
} as const;

/**
 * The fixed seed makes the corpus reproducible, and the measured figures depend on it: reordering
 * a list, adding an option or inserting a draw shifts the random sequence and changes the
 * sentences. Verbs are drawn per subject, so "gerente entregou" never occurs, which later steps
 * use as their unseen pair. The space before the final dot lets split() yield it as its own token:
 * "o cliente pediu o pedido ." gives 6. CANDIDATOS keeps azul first because the temperature step
 * prints probs[0] as its probability.
 */
const SETUP = py`
  import numpy as np
  from collections import Counter, defaultdict

  def gerar_corpus(semente=0, frases=3000):
      """Frases de atendimento: sujeito, verbo, objeto e, em 70% delas, um complemento."""
      r = np.random.RandomState(semente)
      verbos = {
          'o cliente': ['pediu', 'cancelou', 'recebeu', 'devolveu'],
          'a cliente': ['pediu', 'cancelou', 'recebeu', 'devolveu'],
          'o atendente': ['confirmou', 'cancelou', 'registrou'],
          'a gerente': ['aprovou', 'confirmou', 'negou'],
          'o sistema': ['registrou', 'confirmou', 'bloqueou'],
          'o entregador': ['entregou', 'devolveu', 'atrasou'],
      }
      sujeitos = list(verbos)
      objetos = ['o pedido', 'o reembolso', 'a troca', 'a entrega', 'o pagamento', 'a nota fiscal']
      complementos = ['ontem', 'hoje', 'pela manhã', 'com atraso', 'sem problemas', 'no prazo']

      def sortear(opcoes):
          return opcoes[r.randint(len(opcoes))]

      corpus = []
      for _ in range(frases):
          sujeito = sortear(sujeitos)
          partes = [sujeito, sortear(verbos[sujeito]), sortear(objetos)]
          if r.rand() < 0.7:
              partes.append(sortear(complementos))
          corpus.append(' '.join(partes) + ' .')
      return corpus

  CANDIDATOS = {'azul': 3.2, 'nublado': 2.6, 'limpo': 2.1, 'escuro': 1.5,
                'lindo': 1.1, 'cinza': 0.8, 'estrelado': 0.2, 'verde': -1.5}
`;

/**
 * Order matters: later steps reuse tokens_treino, vocab, big, p_bigrama and softmax_t, though the
 * cost step needs none of them. Generation shares rg across temperatures, so their order affects
 * the samples; T = 0 takes argmax and draws nothing. In nucleo, 1e-12 absorbs rounding: 0.7 + 0.1
 * + 0.1 lands just under 0.9 in floating point, and without the margin the answer would be 4
 * instead of 3. For 5 uncached turns, the resent context is 5 × 1500 + 310 × (0+1+2+3+4) = 10600
 * tokens, or 0.0318; questions add 0.0009 and answers 0.01875, giving 0.05145.
 */
export default montarProjeto({
  prefixo: 'pllm',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Texto vira tokens',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> construir um modelo de linguagem de brinquedo com as peças de um LLM. Ele aprende com as
          3.000 frases de atendimento que <code>gerar_corpus()</code> inventa. Um modelo de verdade troca as nossas contagens
          por uma rede com bilhões de parâmetros, mas a pergunta é a mesma: qual é o próximo token?
        </p>
        <p>
          <strong>Esta etapa:</strong> corte o texto em tokens. Por enquanto, cada palavra é um token, e o ponto final
          também. Crie:
        </p>
        <ul>
          <li>
            <strong><code>tokens_treino</code></strong> e <strong><code>tokens_teste</code></strong>: para cada parte, uma
            lista só, com os tokens de todas as frases, na ordem;
          </li>
          <li><strong><code>vocab</code></strong>: a lista dos tokens distintos do treino, ordenada com <code>sorted</code>;</li>
          <li><strong><code>n_por_frase</code></strong>: quantos tokens tem, em média, uma frase do treino.</li>
        </ul>
      `,
      ...continuar(
        py`
          frases = gerar_corpus()
          treino, teste = frases[:2500], frases[2500:]
          print(treino[:3])
        `,
        py`
          tokens_treino = ' '.join(treino).split()
          tokens_teste = ' '.join(teste).split()
          vocab = sorted(set(tokens_treino))
          n_por_frase = len(tokens_treino) / len(treino)
          print(f'{len(tokens_treino)} tokens de treino, vocabulário de {len(vocab)}, {n_por_frase:.1f} tokens por frase')
        `,
      ),
      dica: "Emende as frases com ' '.join e corte com split(). O ponto já vem separado por um espaço.",
      verificacao: py`
        ${REF}
        _checar('o ponto é um token', lambda: '.' in vocab)
        _checar('o vocabulário é pequeno e ordenado',
                lambda: list(vocab) == sorted(set(tokens_treino)) and len(vocab) < 50)
        _checar('n_por_frase bate', lambda: _perto(n_por_frase, len(tokens_treino) / 2500))
        _frases = gerar_corpus()
        _checar('tokens_treino e tokens_teste conferem',
                lambda: list(tokens_treino) == ' '.join(_frases[:2500]).split()
                and list(tokens_teste) == ' '.join(_frases[2500:]).split())
      `,
    },
    {
      titulo: 'Tokenização BPE',
      enunciado: html`
        <p>
          Com um token por palavra, uma palavra nova não tem como ser escrita. O BPE resolve isso aprendendo pedaços. Cada
          palavra começa como a sequência das suas letras, mais a marca de fim <code>_</code>. Uma <em>fusão</em> junta dois
          símbolos vizinhos num só, da esquerda para a direita e sem sobreposição: fundir (a, a) em a·a·a dá aa·a. Crie:
        </p>
        <ul>
          <li>
            <strong><code>aprender_bpe(freq, n)</code></strong>: repete <code>n</code> vezes: conta os pares de símbolos
            vizinhos, cada um com o peso da frequência da sua palavra; escolhe o mais frequente (no empate, a maior tupla); e
            o funde em todas as palavras. Para antes se não sobrar par. Devolve a lista das fusões, cada uma uma tupla de dois
            textos;
          </li>
          <li>
            <strong><code>aplicar_bpe(palavra, fusoes)</code></strong>: a lista de símbolos da palavra depois de todas as
            fusões, aplicadas na ordem;
          </li>
          <li><strong><code>fusoes</code></strong>: as 40 fusões aprendidas com <code>freq</code>;</li>
          <li>
            <strong><code>tokens_por_palavra</code></strong>: um dicionário com as chaves 0, 10 e 40. O valor é a média de
            símbolos por item de <code>tokens_teste</code> (com as repetições e os pontos), usando só essa quantidade das
            primeiras fusões.
          </li>
        </ul>
        <p>Depois, experimente "reembolsado", que não está no corpus. As próximas etapas voltam a um token por palavra.</p>
      `,
      esqueleto: py`
        from collections import Counter

        freq = Counter(tokens_treino)

        def aprender_bpe(freq, n):
            pass

        def aplicar_bpe(palavra, fusoes):
            pass
      `,
      codigo: py`
        from collections import Counter

        freq = Counter(tokens_treino)

        def fundir(simbolos, par):
            saida, i = [], 0
            while i < len(simbolos):
                if simbolos[i:i + 2] == par:
                    saida.append(par[0] + par[1])
                    i += 2
                else:
                    saida.append(simbolos[i])
                    i += 1
            return tuple(saida)

        def aprender_bpe(freq, n):
            palavras = {(*palavra, '_'): vezes for palavra, vezes in freq.items()}
            aprendidas = []
            for _ in range(n):
                pares = Counter()
                for simbolos, vezes in palavras.items():
                    for par in zip(simbolos, simbolos[1:]):
                        pares[par] += vezes
                if not pares:
                    break
                melhor = max(pares, key=lambda par: (pares[par], par))
                aprendidas.append(melhor)
                palavras = {fundir(simbolos, melhor): vezes for simbolos, vezes in palavras.items()}
            return aprendidas

        def aplicar_bpe(palavra, fusoes):
            simbolos = (*palavra, '_')
            for par in fusoes:
                simbolos = fundir(simbolos, par)
            return list(simbolos)

        fusoes = aprender_bpe(freq, 40)
        tokens_por_palavra = {}
        for k in (0, 10, 40):
            tamanho = {palavra: len(aplicar_bpe(palavra, fusoes[:k])) for palavra in set(tokens_teste)}
            tokens_por_palavra[k] = sum(tamanho[t] for t in tokens_teste) / len(tokens_teste)
        print('primeiras fusões:', fusoes[:8])
        print('tokens por palavra:', {k: round(media, 2) for k, media in tokens_por_palavra.items()})
        for palavra in ('reembolso', 'reembolsado'):
            print(palavra, '->', aplicar_bpe(palavra, fusoes))
      `,
      dica: 'Escreva antes uma função que aplica uma fusão a uma tupla de símbolos: as duas a usam. O par da vez é max(pares, key=lambda par: (pares[par], par)).',
      verificacao: py`
        ${REF}
        from collections import Counter as _Counter
        _checar('sem fusões, cada letra e o fim são tokens', lambda: list(aplicar_bpe('troca', [])) == list('troca_'))
        _checar('a primeira fusão é a mais frequente de um corpus simples',
                lambda: [tuple(_p) for _p in aprender_bpe(_Counter({'aa': 5, 'ab': 1}), 1)] == [('a', 'a')])
        _checar('40 fusões', lambda: len(fusoes) == 40)
        _checar('mais fusões, menos tokens por palavra',
                lambda: tokens_por_palavra[0] > tokens_por_palavra[10] > tokens_por_palavra[40])
        _checar('fusoes confere: as quatro primeiras e o corte de "reembolso"',
                lambda: [''.join(_p) for _p in fusoes[:4]] == ${JSON.stringify(medidas.primeirasFusoes)}
                and list(aplicar_bpe('reembolso', fusoes)) == ${JSON.stringify(medidas.reembolso)})
        _checar('tokens_por_palavra confere',
                lambda: all(_perto(tokens_por_palavra[_k], _v, 0.01) for _k, _v in ${JSON.stringify(medidas.tokensPorPalavra)}))
        _checar('aprender_bpe confere: no empate vence a maior tupla, e sem pares ela para',
                lambda: [tuple(_p) for _p in aprender_bpe(_Counter({'acb': 1}), 5)] == [('c', 'b'), ('cb', '_'), ('a', 'cb_')])
      `,
    },
    {
      titulo: 'A probabilidade do próximo token',
      enunciado: html`
        <p>
          O modelo mais simples que usa o contexto olha só o token anterior: é o <em>bigrama</em>. Treiná-lo é contar pares.
          Para nenhum par ter probabilidade zero, todos contam uma vez a mais. É a suavização de Laplace:
        </p>
        <div class="formula">P(b | a) = (contagem(a, b) + 1)<br>÷ (contagem(a) + |vocabulário|)</div>
        <p>Aqui, contagem(a) é o total de pares que começam com a. Crie:</p>
        <ul>
          <li>
            <strong><code>big</code></strong>: um <code>defaultdict(Counter)</code> em que <code>big[a][b]</code> diz quantas
            vezes b vem logo depois de a em <code>tokens_treino</code>. O ponto e a palavra seguinte também são um par;
          </li>
          <li><strong><code>p_bigrama(a, b)</code></strong>: a probabilidade da fórmula;</li>
          <li>
            <strong><code>prox_gerente</code></strong>: a lista dos três tokens mais prováveis depois de "gerente", em pares
            (token, probabilidade), do mais provável ao menos. No empate, vale a ordem de <code>vocab</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from collections import defaultdict
        `,
        py`
          big = defaultdict(Counter)
          for a, b in zip(tokens_treino, tokens_treino[1:]):
              big[a][b] += 1

          def p_bigrama(a, b):
              return (big[a][b] + 1) / (sum(big[a].values()) + len(vocab))

          prox_gerente = sorted(((b, p_bigrama('gerente', b)) for b in vocab), key=lambda par: -par[1])[:3]
          print([(b, round(p, 3)) for b, p in prox_gerente])
          print(f"P(entregou | gerente) = {p_bigrama('gerente', 'entregou'):.4f}: nunca visto, mas não é zero")
        `,
      ),
      dica: 'zip(tokens_treino, tokens_treino[1:]) percorre os pares. O denominador é sum(big[a].values()) + len(vocab).',
      verificacao: py`
        ${REF}
        _checar('as probabilidades depois de uma palavra somam 1',
                lambda: _perto(sum(p_bigrama('cliente', _b) for _b in vocab), 1, 1e-9))
        _checar('depois de gerente vêm os verbos da gerente',
                lambda: sorted(_t for _t, _ in prox_gerente) == ['aprovou', 'confirmou', 'negou'])
        _checar('par nunca visto tem probabilidade pequena, mas positiva',
                lambda: 0 < p_bigrama('gerente', 'entregou') < 0.01)
        _pares = Counter(zip(tokens_treino, tokens_treino[1:]))
        _p = lambda a, b: (_pares[a, b] + 1) / (tokens_treino[:-1].count(a) + len(vocab))
        _checar('p_bigrama confere',
                lambda: all(_perto(p_bigrama(_a, _b), _p(_a, _b), 5e-4)
                            for _a, _b in [('gerente', 'negou'), ('o', 'pedido'), ('.', 'a')]))
        _checar('prox_gerente confere',
                lambda: all(_perto(_v, _p('gerente', _t), 1e-3) for _t, _v in prox_gerente)
                and prox_gerente[0][1] >= prox_gerente[1][1] >= prox_gerente[2][1])
      `,
    },
    {
      titulo: 'Perplexidade: o quanto o modelo se surpreende',
      enunciado: html`
        <p>
          A perda com que se treina um LLM é a <em>entropia cruzada</em>: a média de −ln P(token certo | contexto). A
          <em>perplexidade</em> é e elevado a ela, e diz entre quantas opções o modelo hesita. Quem chuta por igual tem
          perplexidade V, o tamanho do vocabulário.
        </p>
        <p>
          Crie <strong><code>pp</code></strong>, um dicionário com a perplexidade de três modelos em
          <code>tokens_teste</code>. As contagens vêm do treino, que tem n tokens:
        </p>
        <ul>
          <li><code>'unigrama'</code>: P(b) = (<code>uni[b]</code> + 1) ÷ (n + V), em cada token;</li>
          <li><code>'bigrama'</code>: <code>p_bigrama</code>, em cada par de tokens seguidos;</li>
          <li>
            <code>'trigrama'</code>: P(c | a, b) = (<code>tri[a, b][c]</code> + 1) ÷ (total de <code>tri[a, b]</code> + V), em
            cada trio de tokens seguidos.
          </li>
        </ul>
        <p>Crie também <strong><code>bits_bigrama</code></strong>: a entropia cruzada do bigrama dividida por ln 2.</p>
      `,
      ...continuar(
        py`
          uni = Counter(tokens_treino)
          tri = defaultdict(Counter)
          for a, b, c in zip(tokens_treino, tokens_treino[1:], tokens_treino[2:]):
              tri[a, b][c] += 1
        `,
        py`
          V = len(vocab)
          probs_certas = {
              'unigrama': [(uni[b] + 1) / (len(tokens_treino) + V) for b in tokens_teste],
              'bigrama': [p_bigrama(a, b) for a, b in zip(tokens_teste, tokens_teste[1:])],
              'trigrama': [(tri[a, b][c] + 1) / (sum(tri[a, b].values()) + V)
                           for a, b, c in zip(tokens_teste, tokens_teste[1:], tokens_teste[2:])],
          }
          perda = {modelo: -np.log(probs).mean() for modelo, probs in probs_certas.items()}
          pp = {modelo: float(np.exp(valor)) for modelo, valor in perda.items()}
          bits_bigrama = perda['bigrama'] / np.log(2)
          print({modelo: round(valor, 2) for modelo, valor in pp.items()}, '| chute uniforme:', V)
          print(f'bigrama: {bits_bigrama:.2f} bits por token')
        `,
      ),
      dica: 'Para cada modelo, faça a lista das probabilidades dadas ao token certo. A perda é -np.log(lista).mean(), e a perplexidade, np.exp(perda).',
      verificacao: py`
        ${REF}
        _checar('mais contexto, menos surpresa', lambda: pp['trigrama'] < pp['bigrama'] < pp['unigrama'] < ${medidas.vocabulario})
        _checar('o bigrama fica abaixo de 4', lambda: pp['bigrama'] < 4)
        _checar('bits e perplexidade são a mesma coisa', lambda: _perto(2 ** bits_bigrama, pp['bigrama'], 1e-9))
        _checar('pp confere: são as perplexidades do teste',
                lambda: _perto(pp['unigrama'], 23.439, 0.02) and _perto(pp['bigrama'], 3.1687, 0.003)
                and _perto(pp['trigrama'], 2.9213, 0.003))
      `,
    },
    {
      titulo: 'Temperatura e top-p',
      enunciado: html`
        <p>
          Uma rede não entrega probabilidades, e sim um escore por token, o <em>logit</em>. A softmax com temperatura T faz a
          conversão:
        </p>
        <div class="formula">pᵢ = e<sup>zᵢ/T</sup> ÷ Σⱼ e<sup>zⱼ/T</sup></div>
        <p><code>CANDIDATOS</code> traz oito logits inventados para continuar "O céu está", os mesmos do laboratório. Crie:</p>
        <ul>
          <li>
            <strong><code>softmax_t(logits, T)</code></strong>: recebe um array e devolve o array das probabilidades, para T
            maior que 0. Subtraia antes o maior logit: o resultado não muda, e a exponencial não estoura;
          </li>
          <li>
            <strong><code>nucleo(probs, p)</code></strong>: quantos tokens o top-p mantém. Some as probabilidades, da maior
            para a menor, até chegar a <code>p - 1e-12</code>; a que faz chegar também conta. O array pode vir fora de ordem;
          </li>
          <li>
            <strong><code>entropia</code></strong> e <strong><code>tam_nucleo</code></strong>: dicionários com as chaves 0.3,
            1 e 2. Para cada temperatura, a entropia de <code>softmax_t(z, T)</code> em bits, −Σ pᵢ log₂ pᵢ, e o seu núcleo
            com p = 0,9.
          </li>
        </ul>
      `,
      esqueleto: py`
        nomes = list(CANDIDATOS)
        z = np.array(list(CANDIDATOS.values()))

        def softmax_t(logits, T):
            pass

        def nucleo(probs, p):
            pass
      `,
      codigo: py`
        nomes = list(CANDIDATOS)
        z = np.array(list(CANDIDATOS.values()))

        def softmax_t(logits, T):
            pesos = np.exp((logits - np.max(logits)) / T)
            return pesos / pesos.sum()

        def nucleo(probs, p):
            acumulada = np.cumsum(np.sort(probs)[::-1])
            return int(np.searchsorted(acumulada, p - 1e-12)) + 1

        entropia, tam_nucleo = {}, {}
        for T in (0.3, 1, 2):
            probs = softmax_t(z, T)
            entropia[T] = float(-(probs * np.log2(probs)).sum())
            tam_nucleo[T] = nucleo(probs, 0.9)
            print(f'T = {T}: P(azul) = {probs[0]:.0%}, entropia {entropia[T]:.2f} bits, '
                  f'top-p 0,9 mantém {tam_nucleo[T]} de {len(nomes)}')
      `,
      dica: 'np.cumsum das probabilidades em ordem decrescente dá as somas. Ache a primeira que chega a p - 1e-12 e some 1 ao índice.',
      verificacao: py`
        ${REF}
        _z = np.array(list(CANDIDATOS.values()))
        _checar('a softmax soma 1 e T = 1 é a softmax comum',
                lambda: _perto(sum(softmax_t(_z, 1)), 1) and _perto(softmax_t(_z, 1)[0], np.exp(3.2) / np.exp(_z).sum()))
        _checar('mais temperatura, mais entropia', lambda: entropia[0.3] < entropia[1] < entropia[2] < 3)
        _checar('com T baixo o núcleo é pequeno; com T alto, grande', lambda: tam_nucleo[0.3] <= 2 and tam_nucleo[2] >= 6)
        _checar('entropia e tam_nucleo conferem',
                lambda: all(_perto(entropia[_t['T']], _t['entropia'], 0.01) and tam_nucleo[_t['T']] == _t['nucleo']
                            for _t in ${JSON.stringify(medidas.temperaturas)}))
        _checar('nucleo confere com probabilidades fora de ordem', lambda: nucleo(np.array([0.1, 0.05, 0.6, 0.25]), 0.8) == 2)
        _checar('0,7 + 0,1 + 0,1 chega a 0,9: o núcleo tem 3 tokens', lambda: nucleo(np.array([0.7, 0.1, 0.1, 0.1]), 0.9) == 3)
        _checar('softmax_t confere com logits perto de 1.000',
                lambda: _perto(softmax_t(_z + 1000, 1)[0], softmax_t(_z, 1)[0])
                and _perto(softmax_t(np.array([1000.0, 0.0]), 1)[0], 1))
      `,
    },
    {
      titulo: 'Gerar texto e inventar pares',
      enunciado: html`
        <p>
          Gerar é escolher um token, pô-lo no fim do texto e repetir. A linha <code>logp[idx[a]]</code> faz o papel dos logits
          depois do token a. Crie:
        </p>
        <ul>
          <li>
            <strong><code>gerar(inicio, T, n, r)</code></strong>: a lista com <code>inicio</code> e mais <code>n</code> tokens.
            Com T = 0, pegue o token do primeiro máximo da linha, sem sortear. Senão, aplique a softmax com temperatura à
            linha e sorteie a posição com <code>r.choice(len(vocab), p=probs)</code>;
          </li>
          <li>
            <strong><code>pares_novos</code></strong>: um dicionário com as chaves 0, 0.7, 1 e 2. Para cada temperatura, nessa
            ordem, chame <code>gerar('o', T, 2000, rg)</code> e guarde a fração dos 2.000 pares de tokens seguidos que têm
            contagem 0 em <code>big</code>;
          </li>
          <li>
            <strong><code>distintos_greedy</code></strong>: quantas frases diferentes há no texto gerado com T = 0. Emende os
            tokens com espaços, corte nos pontos, tire os espaços das pontas e ignore os pedaços vazios.
          </li>
        </ul>
        <p>Imprima o começo de cada texto e leia: os números dizem menos do que ele.</p>
      `,
      esqueleto: py`
        rg = np.random.RandomState(4)
        idx = {palavra: i for i, palavra in enumerate(vocab)}
        logp = np.log([[p_bigrama(a, b) for b in vocab] for a in vocab])

        def gerar(inicio, T, n, r):
            pass
      `,
      codigo: py`
        rg = np.random.RandomState(4)
        idx = {palavra: i for i, palavra in enumerate(vocab)}
        logp = np.log([[p_bigrama(a, b) for b in vocab] for a in vocab])

        def gerar(inicio, T, n, r):
            saida = [inicio]
            for _ in range(n):
                linha = logp[idx[saida[-1]]]
                i = linha.argmax() if T == 0 else r.choice(len(vocab), p=softmax_t(linha, T))
                saida.append(vocab[i])
            return saida

        textos, pares_novos = {}, {}
        for T in (0, 0.7, 1, 2):
            gerados = gerar('o', T, 2000, rg)
            textos[T] = ' '.join(gerados)
            pares_novos[T] = sum(big[a][b] == 0 for a, b in zip(gerados, gerados[1:])) / 2000
            print(f'T = {T}: {pares_novos[T]:.1%} de pares nunca vistos | {textos[T][:70]}')
        distintos_greedy = len({pedaco.strip() for pedaco in textos[0].split('.')} - {''})
        print('frases diferentes com T = 0:', distintos_greedy)
      `,
      dica: 'A linha da vez é logp[idx[saida[-1]]], e a softmax_t da etapa anterior serve para ela. Trate T = 0 à parte, com argmax.',
      verificacao: py`
        ${REF}
        # gerar lê idx, que o estudante pode ter usado de novo depois.
        idx = {_p: _i for _i, _p in enumerate(vocab)}
        _checar('com T = 0, o modelo repete sempre a mesma frase', lambda: distintos_greedy == 1)
        _checar('T = 0 e 0,7 quase não inventam pares', lambda: pares_novos[0] == 0 and pares_novos[0.7] < 0.02)
        _checar('com T = 2, mais de 15% dos pares são inventados',
                lambda: pares_novos[2] > 0.15 and pares_novos[2] > pares_novos[1])
        _checar('gerar confere com T = 0',
                lambda: list(gerar('o', 0, 4, np.random.RandomState(0))) == '${medidas.fraseRepetida} . ${medidas.fraseRepetida}'.split())
        _checar('gerar confere também quando o início é um ponto',
                lambda: list(gerar('.', 0, 2, np.random.RandomState(0))) == '. ${medidas.fraseRepetida}'.split())
        _checar('pares_novos confere', lambda: 0.03 < pares_novos[1] < 0.09 and 0.42 < pares_novos[2] < 0.55)
        _sorteado = lambda semente: list(gerar('o', 2, 30, np.random.RandomState(semente)))
        _checar('gerar confere com T = 2: quem sorteia é r', lambda: _sorteado(0) == _sorteado(0) != _sorteado(1))
      `,
    },
    {
      titulo: 'Plausível não é verdadeiro',
      enunciado: html`
        <p>O modelo dá uma probabilidade a qualquer frase. O que ela mede? Crie:</p>
        <ul>
          <li>
            <strong><code>logprob(frase)</code></strong>: corta o texto nos espaços e devolve a média de ln
            <code>p_bigrama(a, b)</code> nos pares de tokens seguidos, incluído o do ponto;
          </li>
          <li>
            <strong><code>acerto_embaralhada</code></strong>: a fração das frases de <code>teste</code> cuja
            <code>logprob</code> é estritamente maior que a dos mesmos tokens embaralhados. Use um
            <code>re.permutation(frase.split())</code> por frase, na ordem, e nenhum outro sorteio de <code>re</code>. Não
            arredonde;
          </li>
          <li>
            <strong><code>lp_verdadeira</code></strong>: a <code>logprob</code> de
            <code>'o entregador entregou o pedido .'</code>, que está no corpus;
          </li>
          <li>
            <strong><code>lp_estranha</code></strong>: a de <code>'a gerente entregou o pedido .'</code>, uma combinação que
            nunca ocorre;
          </li>
          <li><strong><code>lp_plausivel</code></strong>: a de <code>'a gerente aprovou o pedido .'</code>.</li>
        </ul>
        <p>
          A última sai alta porque gerentes costumam aprovar pedidos. Ela sairia igual se a gerente tivesse acabado de negar
          o seu: o modelo não tem como saber.
        </p>
      `,
      esqueleto: py`
        re = np.random.RandomState(5)

        def logprob(frase):
            pass
      `,
      codigo: py`
        re = np.random.RandomState(5)

        def logprob(frase):
            tokens = frase.split()
            return float(np.mean([np.log(p_bigrama(a, b)) for a, b in zip(tokens, tokens[1:])]))

        acertos = [logprob(frase) > logprob(' '.join(re.permutation(frase.split()))) for frase in teste]
        acerto_embaralhada = sum(acertos) / len(teste)
        lp_verdadeira = logprob('o entregador entregou o pedido .')
        lp_estranha = logprob('a gerente entregou o pedido .')
        lp_plausivel = logprob('a gerente aprovou o pedido .')
        print(f'frase real contra embaralhada: acerta {acerto_embaralhada:.1%}')
        print(f'logprob por token: o entregador entregou {lp_verdadeira:.2f} | '
              f'a gerente entregou {lp_estranha:.2f} | a gerente aprovou {lp_plausivel:.2f}')
      `,
      dica: "re.permutation devolve os tokens em outra ordem; emende-os com ' '.join antes de chamar logprob.",
      verificacao: py`
        ${REF}
        _checar('quase sempre prefere a frase real', lambda: 0.95 < acerto_embaralhada <= 1)
        _checar('a combinação nunca vista tem logprob bem menor', lambda: lp_estranha < lp_verdadeira - 0.5)
        _checar('a frase plausível tem logprob alta, verdadeira ou não', lambda: lp_plausivel > lp_estranha + 0.5)
        _checar('logprob confere: é a média por par, em logaritmo natural',
                lambda: _perto(logprob('o pedido .'), np.log(p_bigrama('o', 'pedido') * p_bigrama('pedido', '.')) / 2, 1e-3)
                and _perto(lp_verdadeira, ${medidas.logprob.verdadeira}, 0.01) and _perto(lp_estranha, ${medidas.logprob.estranha}, 0.01)
                and _perto(lp_plausivel, ${medidas.logprob.plausivel}, 0.01))
        _checar('acerto_embaralhada confere: um re.permutation por frase do teste, sem outro sorteio, e empate não é acerto',
                lambda: _perto(100 * acerto_embaralhada, ${medidas.acertoEmbaralhada}, 0.01))
      `,
    },
    {
      titulo: 'O custo de uma conversa',
      enunciado: html`
        <p>
          O modelo não guarda a conversa: a cada turno, você reenvia tudo. Um assistente tem um prompt de sistema de 1.500
          tokens, perguntas de 60 e respostas de 250. Os preços, ilustrativos, são por milhão de tokens: US$ 3 na entrada,
          US$ 15 na saída e US$ 0,30 na entrada lida do cache.
        </p>
        <p>
          Em cada turno, a <em>parte anterior</em> é o prompt de sistema mais as perguntas e respostas dos turnos que já
          passaram. Crie:
        </p>
        <ul>
          <li>
            <strong><code>custo_conversa(turnos, cache=False)</code></strong>: o total em dólares, sem arredondar. A pergunta
            nova paga <code>P_ENT</code>, e a resposta, <code>P_SAI</code>. A parte anterior paga <code>P_ENT</code> ou, com
            cache, <code>P_CACHE</code>. Para simplificar, o cache vale desde o primeiro turno, e gravar nele é de graça;
          </li>
          <li>
            <strong><code>custos</code></strong>: um dicionário da tupla <code>(turnos, cache)</code> para o custo, com 5, 20
            e 50 turnos e <code>cache</code> igual a <code>False</code> e a <code>True</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        SISTEMA, PERGUNTA, RESPOSTA = 1500, 60, 250
        P_ENT, P_SAI, P_CACHE = 3 / 1e6, 15 / 1e6, 0.30 / 1e6

        def custo_conversa(turnos, cache=False):
            pass
      `,
      codigo: py`
        SISTEMA, PERGUNTA, RESPOSTA = 1500, 60, 250
        P_ENT, P_SAI, P_CACHE = 3 / 1e6, 15 / 1e6, 0.30 / 1e6

        def custo_conversa(turnos, cache=False):
            total = 0.0
            for k in range(turnos):
                anterior = SISTEMA + k * (PERGUNTA + RESPOSTA)
                total += anterior * (P_CACHE if cache else P_ENT) + PERGUNTA * P_ENT + RESPOSTA * P_SAI
            return total

        custos = {(t, cache): custo_conversa(t, cache) for t in (5, 20, 50) for cache in (False, True)}
        for t in (5, 20, 50):
            print(f'{t:2d} turnos: US$ {custos[t, False]:.4f} sem cache; US$ {custos[t, True]:.4f} com cache')
      `,
      dica: 'No turno k, contado a partir de 0, a parte anterior tem SISTEMA + k * (PERGUNTA + RESPOSTA) tokens.',
      verificacao: py`
        ${REF}
        _checar('um turno sem cache', lambda: _perto(custo_conversa(1), 1560 * 3e-6 + 250 * 15e-6, 1e-12))
        _checar('10 vezes mais turnos custa bem mais que 10 vezes (o histórico cresce)',
                lambda: custos[50, False] > 15 * custos[5, False])
        _checar('o cache corta mais da metade do custo em 50 turnos', lambda: custos[50, True] < custos[50, False] / 2)
        _checar('custos confere',
                lambda: all(_perto(custos[_c['turnos'], False], _c['semCache'], 1e-4)
                            and _perto(custos[_c['turnos'], True], _c['comCache'], 1e-4)
                            for _c in ${JSON.stringify(medidas.custos)}))
      `,
    },
  ],
});
