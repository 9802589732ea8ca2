/*
 * Builds a guided Python project on retrieval-augmented answering and hands it to montarProjeto as
 * one setup string plus an ordered list of stages. The setup generates a synthetic policy base,
 * questions about it and a simulated model; the stages then cut the base into chunks, search them,
 * measure recall, and score answers and citations. Solutions build on names from earlier stages:
 * Indice and recall need the chunks from fixos and por_secao, and the last stage calls the
 * contexto defined just before it. The statements and checks interpolate figures from medidas, so
 * changing a seed, a sentence template or a probability in the setup means recomputing those
 * figures.
 */
import { continuar, montarProjeto } from '../../ml/projetos/montar';
import { codigo, html, py } from '../../texto';

/** Uma loja inventada, as perguntas sobre ela e um modelo de linguagem simulado. */
const SETUP = py`
  import re
  import zlib
  from collections import Counter
  import numpy as np

  SECOES = ['troca', 'garantia', 'entrega expressa', 'entrega comum', 'devolucao', 'assinatura',
            'cancelamento', 'fidelidade', 'reembolso', 'instalacao', 'suporte tecnico', 'cashback']

  # Nome, unidade, jeitos de perguntar, menor e maior valor.
  ASPECTOS = [
      ('prazo maximo', 'dias', ['prazo maximo', 'prazo limite', 'quantos dias no maximo'], (7, 120)),
      ('taxa cobrada', 'reais', ['taxa cobrada', 'quanto custa', 'qual o custo'], (5, 300)),
      ('limite de itens', 'itens', ['limite de itens', 'quantos itens', 'numero maximo de itens'], (2, 80)),
      ('desconto oferecido', 'por cento',
       ['desconto oferecido', 'quanto de desconto', 'qual o abatimento'], (3, 70)),
      ('tempo de resposta', 'horas',
       ['tempo de resposta', 'em quantas horas respondem', 'demora para responder'], (1, 96)),
      ('valor minimo', 'reais', ['valor minimo', 'pedido minimo', 'a partir de quanto'], (20, 900)),
  ]

  _ENCHE = ['Esta regra vale para todas as lojas e para o site.',
            'Casos especiais sao avaliados pela equipe.',
            'A politica pode mudar com aviso de trinta dias.',
            'Guarde o comprovante da compra.']

  def gerar_base(semente=0):
      sorteio = np.random.RandomState(semente)
      # Dentro de um aspecto, cada secao tem um valor so seu: um numero certo vem do trecho certo.
      valores = {nome: sorteio.choice(np.arange(menor, maior + 1), len(SECOES), replace=False)
                 for nome, _, _, (menor, maior) in ASPECTOS}
      linhas, fatos = [], []
      for i, secao in enumerate(SECOES):
          linhas.append(f'# Politica de {secao}')
          for aspecto, unidade, _, _ in ASPECTOS:
              valor = int(valores[aspecto][i])
              frase = f'{aspecto.capitalize()}: {valor} {unidade}.'
              fatos.append({'secao': secao, 'aspecto': aspecto, 'valor': valor, 'frase': frase})
              linhas.append(f'{frase} {_ENCHE[sorteio.randint(len(_ENCHE))]}')
      return '\n'.join(linhas), fatos

  def gerar_perguntas(fatos, semente=1, n=200, frac_sem_resposta=0.2):
      sorteio = np.random.RandomState(semente)
      jeitos = {nome: formas for nome, _, formas, _ in ASPECTOS}
      perguntas = []
      for _ in range(n):
          if sorteio.rand() < frac_sem_resposta:
              formas = ASPECTOS[sorteio.randint(len(ASPECTOS))][2]
              forma = formas[sorteio.randint(3)]
              secao = SECOES[sorteio.randint(len(SECOES))]
              perguntas.append({'pergunta': f'{forma} na politica empresarial de {secao}?', 'valor': None})
          else:
              fato = fatos[sorteio.randint(len(fatos))]
              forma = jeitos[fato['aspecto']][sorteio.randint(3)]
              perguntas.append({'pergunta': f"{forma} na politica de {fato['secao']}?",
                                'valor': fato['valor'], 'frase': fato['frase']})
      return perguntas

  def llm_responder(pergunta, trechos, pede_nao_sei=False, semente=0):
      n = len(trechos)
      # A mesma chamada recebe sempre a mesma resposta, nao importa o que rodou antes.
      chamada = f"{pergunta['pergunta']}|{n}|{bool(pede_nao_sei)}|{semente}"
      sorteio = np.random.RandomState(zlib.crc32(chamada.encode()))

      frase = pergunta.get('frase')
      pos = next((i for i, trecho in enumerate(trechos) if frase and frase in trecho), None)
      if pos is not None:
          # 0 nas pontas do contexto, 1 no meio dele: e no meio de um contexto longo que o fato se perde.
          meio = 0 if n < 3 else 1 - abs(2 * pos / (n - 1) - 1)
          if sorteio.rand() < 0.97 - 0.30 * meio * min(1, (n - 2) / 8):
              return {'resposta': pergunta['valor'], 'cita': pos}

      if pede_nao_sei and sorteio.rand() < 0.75:
          return {'resposta': None, 'cita': None}

      # Inventa: quase sempre um numero que viu no contexto, as vezes um qualquer.
      vistos = [int(numero) for trecho in trechos for numero in re.findall(r'\b\d+\b', trecho)]
      if vistos and sorteio.rand() < 0.7:
          chute = int(sorteio.choice(vistos))
      else:
          chute = int(sorteio.randint(1, 900))
      cita = next((i for i, trecho in enumerate(trechos) if str(chute) in trecho), None)
      if cita is None and n:
          cita = int(sorteio.randint(n))
      return {'resposta': chute, 'cita': cita}
`;

/**
 * Goes into both the starter code and the solution of the first stage, so the two work on the same
 * data. The calls keep the default seeds, 0 for the base and 1 for the questions, which the
 * figures in medidas depend on. The base holds 12 sections times 6 aspects, so 72 facts, and 55 /
 * 72 is the share left whole by 15-word chunks. Because the text opens with a "# " heading,
 * base.split('# ') yields an empty first piece, which is why the solution skips it with [1:]. A
 * filler sentence containing "# " would create extra sections.
 */
const CARREGAR = py`
  base, fatos = gerar_base()
  perguntas = gerar_perguntas(fatos)
  print(base[:160])
`;

/**
 * Lowercases and keeps runs of word characters, so "Prazo maximo: 40 dias." gives prazo, maximo,
 * 40 and dias, and the "#" and "|" marks never enter the vocabulary. That differs from fixos,
 * which splits on whitespace and counts "#" as a word of the window. Indice must use this same
 * function for chunks and questions, or their columns would not match. The filter on valor keeps
 * 160 of the 200 questions, and it also protects recall: unanswerable questions carry no frase
 * key, so reading p['frase'] on them would raise KeyError.
 */
const TOKENS = py`
  def tok(texto):
      return re.findall(r'\w+', texto.lower())

  com_resposta = [p for p in perguntas if p['valor'] is not None]
`;

/**
 * The word boundaries make 4 miss inside 40, and the comparison with None turns the match into a
 * boolean that np.mean can average. llm_responder picks its citation by plain substring instead,
 * so an invented 4 may cite a chunk that only has 40, and the check catches it even if another
 * chunk really contains 4. An invention absent from every chunk is caught whatever it cites. Hence
 * the caught share is at least one minus the copied share: with 0.65 copied the floor is 0.35, and
 * the measured 0.4 is 2 more of the 40 questions.
 */
const NUMERO_NO_TRECHO = py`
  def numero_no_trecho(n, trecho):
      return re.search(rf'\b{n}\b', trecho) is not None
`;

/**
 * O que o projeto mostra e mede. O artigo, as figuras e as questões citam daqui; um teste refaz as contas.
 */
export const medidas = {
  prazo: 'Prazo maximo: 40 dias.',
  desconto: 'Desconto oferecido: 66 por cento.',
  /** Os dois trechos de 15 palavras em que o desconto da garantia se partiu. */
  trechosDoDesconto: [
    '24 itens. Esta regra vale para todas as lojas e para o site. Desconto oferecido:',
    '66 por cento. Guarde o comprovante da compra. Tempo de resposta: 53 horas. Esta regra',
  ],
  comResposta: 160,
  semResposta: 40,
  fatosInteiros: 55 / 72,
  /** O recall com os 3 primeiros trechos. */
  recall: { fixo: 0.2375, comTitulo: 0.59375, comSobra: 0.75, secao: 0.95625 },
  recallPorTamanho: { 10: 0.54375, 40: 0.9, 80: 0.8625 },
  /** Os tokens de contexto por pergunta com trechos de 80 palavras. */
  tokensCom80: 323.7,
  /** Para cada k, o recall e a fração de respostas certas. */
  pontaAPonta: { 1: [0.925, 0.9], 3: [0.95625, 0.90625], 6: [0.98125, 0.95], 12: [1, 0.8125] },
  erros: { busca: 57, geracao: 2 },
  inventa: { semInstrucao: 1, comInstrucao: 0.3 },
  naoSeiIndevido: 0.03125,
  /** Os "não sei" em que a busca nem trouxe o fato. */
  naoSeiSemOFato: 2,
  copiados: 0.65,
  pegosPelaCitacao: 0.4,
} as const;

/**
 * Stage order matters, since ind_secao from the fifth stage is reused in the seventh. Chunk order
 * matters too: llm_responder lowers its success rate by the fact's position, so the fifth stage
 * sorts the found positions back into base order. One chunk gives 0.97; with 12 chunks and the
 * fact at position 5, the middle factor is about 0.91 and the rate drops to about 0.70, which is
 * why accuracy falls at k = 12 despite full recall. In fixos, sobra must stay below tam or the
 * range step is not positive, and the break stops a final window that would only repeat words
 * already covered.
 */
export default montarProjeto({
  prefixo: 'prag',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Dois jeitos de cortar a base',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> você vai montar o assistente de uma loja, que responde perguntas sobre
          as políticas dela, e medir cada peça. A base tem 12 seções com 6 fatos cada uma, em frases como
          "${medidas.prazo}". São 200 perguntas, e 20% delas não têm resposta na base. O LLM é simulado:
          acerta quando o fato está no contexto, um pouco menos quando o fato fica perdido no meio de um
          contexto longo, e inventa quando o fato não está lá.
        </p>
        <p>
          <strong>Esta etapa:</strong> corte a base de dois jeitos e conte quantos fatos sobrevivem inteiros.
          O código inicial já cria a base, os fatos e as perguntas.
        </p>
        <ul>
          <li>
            <strong><code>por_secao</code></strong>: um trecho por seção. Na base, cada seção começa com
            <code># </code>; o trecho vem sem essa marca e sem espaços nas pontas.
          </li>
          <li>
            <strong><code>fixos(texto, tam, sobra=0, titulo=False)</code></strong>: trechos de
            <code>tam</code> palavras, cada um começando <code>tam - sobra</code> palavras depois do anterior.
            Toda palavra conta, também as das linhas de título, com o <code>#</code>, e a última janela é a que alcança o fim do
            texto. Com <code>titulo=True</code>, o trecho começa com o título da seção da sua primeira
            palavra: <code>Politica de troca | </code>.
          </li>
          <li>
            <strong><code>inteiros</code></strong>: um dicionário com a fração dos fatos cuja
            <code>frase</code> está inteira em algum trecho, nas chaves <code>'secao'</code> (para
            <code>por_secao</code>) e <code>'fixo 15'</code> (para <code>fixos(base, 15)</code>).
          </li>
        </ul>
      `,
      esqueleto: py`
        ${CARREGAR}

        def fixos(texto, tam, sobra=0, titulo=False):
            pass
      `,
      dica: "Em fixos, percorra as linhas e guarde pares (palavra, seção); depois ande com range(0, len(pares), tam - sobra) e pare na janela que alcança o fim. Para por_secao, base.split('# ') já separa as seções.",
      codigo: py`
        ${CARREGAR}

        por_secao = [secao.strip() for secao in base.split('# ')[1:]]

        def fixos(texto, tam, sobra=0, titulo=False):
            pares, secao = [], ''
            for linha in texto.split('\n'):
                if linha.startswith('#'):
                    secao = linha[2:]
                pares += [(palavra, secao) for palavra in linha.split()]
            trechos = []
            for inicio in range(0, len(pares), tam - sobra):
                janela = pares[inicio:inicio + tam]
                trecho = ' '.join(palavra for palavra, _ in janela)
                trechos.append(f'{janela[0][1]} | {trecho}' if titulo else trecho)
                if inicio + tam >= len(pares):
                    break
            return trechos

        def fracao_inteira(trechos):
            return np.mean([any(fato['frase'] in trecho for trecho in trechos) for fato in fatos])

        inteiros = {'secao': fracao_inteira(por_secao), 'fixo 15': fracao_inteira(fixos(base, 15))}
        print(len(por_secao), 'trechos por seção;', len(fixos(base, 15)), 'trechos de 15 palavras')
        print('fatos inteiros num trecho:', {nome: f'{parte:.0%}' for nome, parte in inteiros.items()})
      `,
      verificacao: py`
        _checar('12 seções', lambda: len(por_secao) == 12)
        _janelas = lambda: [t.split() for t in fixos('# A\num dois tres quatro cinco', 3, 1)]
        _checar('janelas com sobreposição repetem a última palavra', lambda: _janelas()[0][-1] == _janelas()[1][0])
        _checar('o título entra no começo', lambda: fixos('# A\num dois', 5, titulo=True)[0].startswith('A | '))
        _checar('cortar a cada 15 palavras parte muitos fatos',
                lambda: inteiros['secao'] > 0.999 and inteiros['fixo 15'] < 0.8)
        _checar('o # conta como palavra, e a última janela é a que alcança o fim do texto',
                lambda: _janelas() == [['#', 'A', 'um'], ['um', 'dois', 'tres'], ['tres', 'quatro', 'cinco']])
        _titulos = lambda: [t.split(' | ')[0] for t in fixos('# A\num dois tres quatro\n# B\ncinco', 4, titulo=True)]
        _checar('o título é o da seção da primeira palavra do trecho', lambda: _titulos()[:2] == ['A', 'A'])
      `,
    },
    {
      titulo: 'A busca e o recall@k',
      enunciado: html`
        <p>
          Um trecho só ajuda se a busca o encontrar. Aqui ela compara palavras, com TF-IDF: uma palavra rara
          na base pesa mais que uma comum. O código inicial já traz <code>tok</code>, que separa as palavras
          de um texto, e <code>com_resposta</code>, as perguntas que têm resposta na base. Cada uma é um dicionário com
          o texto em <code>pergunta</code>, a <code>frase</code> do fato e o <code>valor</code> certo. Crie:
        </p>
        <ul>
          <li>
            <strong><code>Indice(trechos)</code></strong>: guarda os trechos e um vetor para cada um. O vetor
            tem uma posição por palavra dos trechos: as vezes que ela aparece no trecho × o idf dela, e no fim é
            dividido pela sua norma. O idf é ln((n + 1) ÷ (df + 1)) + 1, com n trechos no total e df trechos
            que têm a palavra.
          </li>
          <li>
            <strong><code>indice.buscar(pergunta, k)</code></strong>: a lista com as posições dos k trechos de
            maior produto escalar com o vetor da pergunta. No empate, vem antes o de menor posição. Palavras
            que os trechos não têm são ignoradas.
          </li>
          <li>
            <strong><code>recall(trechos, k)</code></strong>: a fração das perguntas de
            <code>com_resposta</code> em que a <code>frase</code> do fato está inteira em algum dos k trechos
            encontrados.
          </li>
          <li>
            <strong><code>rec</code></strong>: um dicionário em que <code>rec['secao', 3]</code> é o recall de
            <code>por_secao</code> com k = 3 e <code>rec['fixo 15', 1]</code>, o de
            <code>fixos(base, 15)</code> com k = 1. Faça os dois cortes com k = 1 e k = 3.
          </li>
        </ul>
      `,
      esqueleto: py`
        ${TOKENS}

        class Indice:
            def __init__(self, trechos):
                pass

            def buscar(self, pergunta, k):
                pass
      `,
      dica: "Escreva um método _contar(texto) que devolve o vetor de contagens e use-o para os trechos e para a pergunta. np.argsort(-notas, kind='stable') ordena da maior para a menor nota sem trocar os empates.",
      codigo: py`
        ${TOKENS}

        class Indice:
            def __init__(self, trechos):
                self.trechos = trechos
                tokens = sorted({t for trecho in trechos for t in tok(trecho)})
                self.voc = {token: coluna for coluna, token in enumerate(tokens)}
                contagens = np.array([self._contar(trecho) for trecho in trechos])
                df = (contagens > 0).sum(axis=0)
                self.idf = np.log((len(trechos) + 1) / (df + 1)) + 1
                D = contagens * self.idf
                self.D = D / np.maximum(np.linalg.norm(D, axis=1, keepdims=True), 1e-12)

            def _contar(self, texto):
                vetor = np.zeros(len(self.voc))
                for token in tok(texto):
                    if token in self.voc:
                        vetor[self.voc[token]] += 1
                return vetor

            def buscar(self, pergunta, k):
                q = self._contar(pergunta) * self.idf
                notas = self.D @ (q / max(np.linalg.norm(q), 1e-12))
                return np.argsort(-notas, kind='stable')[:k].tolist()

        def recall(trechos, k):
            indice = Indice(trechos)
            return np.mean([any(p['frase'] in trechos[i] for i in indice.buscar(p['pergunta'], k))
                            for p in com_resposta])

        rec = {(nome, k): recall(trechos, k)
               for nome, trechos in [('secao', por_secao), ('fixo 15', fixos(base, 15))] for k in (1, 3)}
        print({f'{nome}, k={k}': f'{valor:.1%}' for (nome, k), valor in rec.items()})
      `,
      verificacao: py`
        _checar('a busca acha o trecho óbvio', lambda: list(Indice(['banana maca', 'carro moto']).buscar('moto', 1)) == [1])
        _checar('por seção, recall@3 acima de 90%', lambda: rec['secao', 3] > 0.9)
        _checar('em pedaços de 15 palavras sem título, a busca se perde', lambda: rec['fixo 15', 3] < 0.3)
        _checar('no empate, vem antes o trecho de menor posição',
                lambda: list(Indice(['moto'] * 20).buscar('moto', 3)) == [0, 1, 2])
        _checar('rec confere: os vetores têm o idf do enunciado e norma 1',
                lambda: abs(rec['secao', 1] - ${medidas.pontaAPonta[1][0]}) < 0.01)
      `,
    },
    {
      titulo: 'Título e sobreposição',
      enunciado: html`
        <p>
          Por que a busca se perdeu? Alguém pergunta do desconto "na politica de garantia". O fato é
          "${medidas.desconto}", e dois trechos vizinhos o dividem:
        </p>
        ${codigo(medidas.trechosDoDesconto.join('\n'))}
        <p>
          São dois defeitos. Nenhum dos dois trechos diz que fala da garantia, e o corte separou o desconto do
          número. O título repetido em cada trecho conserta o primeiro; a sobreposição conserta o segundo.
        </p>
        <p>
          Crie <strong><code>rec_variantes</code></strong>, um dicionário do nome do corte para o recall com k
          = 3, nesta ordem:
        </p>
        <ul>
          <li><code>'fixo 15'</code>: 15 palavras, sem mais nada;</li>
          <li><code>'fixo 15 + titulo'</code>: com o título no começo;</li>
          <li><code>'fixo 15 + titulo + sobra 5'</code>: com o título e 5 palavras de sobreposição;</li>
          <li><code>'secao'</code>: o valor que já está em <code>rec</code>.</li>
        </ul>
      `,
      esqueleto: '',
      dica: 'São três chamadas de recall(fixos(base, 15, sobra, titulo), 3), mudando sobra e titulo.',
      codigo: py`
        rec_variantes = {
            'fixo 15': recall(fixos(base, 15), 3),
            'fixo 15 + titulo': recall(fixos(base, 15, titulo=True), 3),
            'fixo 15 + titulo + sobra 5': recall(fixos(base, 15, sobra=5, titulo=True), 3),
            'secao': rec['secao', 3],
        }
        for nome, valor in rec_variantes.items():
            print(f'{nome:>28}: recall@3 {valor:.1%}')
      `,
      verificacao: py`
        _checar('o título ajuda muito', lambda: rec_variantes['fixo 15 + titulo'] > rec_variantes['fixo 15'] + 0.2)
        _checar('a sobreposição ajuda mais',
                lambda: rec_variantes['fixo 15 + titulo + sobra 5'] > rec_variantes['fixo 15 + titulo'])
        _checar('com 3 trechos, a seção ganha de todos',
                lambda: rec_variantes['secao'] > rec_variantes['fixo 15 + titulo + sobra 5'])
        _checar('rec_variantes confere',
                lambda: all(abs(rec_variantes[nome] - valor) < 0.005 for nome, valor in [
                    ('fixo 15', ${medidas.recall.fixo}), ('fixo 15 + titulo', ${medidas.recall.comTitulo}),
                    ('fixo 15 + titulo + sobra 5', ${medidas.recall.comSobra})]))
      `,
    },
    {
      titulo: 'O tamanho do trecho',
      enunciado: html`
        <p>
          Trechos maiores partem menos fatos, mas misturam assuntos e ocupam mais do contexto, que se paga a
          cada pergunta. Meça os dois lados com trechos de 10, 20, 40 e 80 palavras, com título e sem
          sobreposição.
        </p>
        <p>
          Crie <strong><code>por_tamanho</code></strong>, um dicionário do tamanho para a tupla (recall com k
          = 3, tokens de contexto por pergunta). Estime os tokens como 1,3 × 3 × a média de palavras por
          trecho, contando também o título e a barra que o separa.
        </p>
      `,
      esqueleto: '',
      dica: 'As palavras de um trecho pronto, já com o título, são len(trecho.split()).',
      codigo: py`
        por_tamanho = {}
        for tam in (10, 20, 40, 80):
            trechos = fixos(base, tam, titulo=True)
            tokens = 1.3 * 3 * np.mean([len(trecho.split()) for trecho in trechos])
            por_tamanho[tam] = (recall(trechos, 3), tokens)
        for tam, (valor, tokens) in por_tamanho.items():
            print(f'{tam:>2} palavras: recall@3 {valor:.1%}, cerca de {tokens:.0f} tokens de contexto')
      `,
      verificacao: py`
        _checar('o contexto cresce com o tamanho',
                lambda: por_tamanho[10][1] < por_tamanho[20][1] < por_tamanho[40][1] < por_tamanho[80][1])
        _checar('trechos de 10 palavras são pequenos demais', lambda: por_tamanho[10][0] < por_tamanho[40][0])
        _checar('com 80 palavras, o recall é alto, mas o contexto passa de 300 tokens',
                lambda: por_tamanho[80][0] > 0.8 and por_tamanho[80][1] > 300)
        _checar('por_tamanho confere',
                lambda: abs(por_tamanho[40][0] - ${medidas.recallPorTamanho[40]}) < 0.01
                and abs(por_tamanho[80][1] - ${medidas.tokensCom80}) < 2)
      `,
    },
    {
      titulo: 'Da busca à resposta',
      enunciado: html`
        <p>
          Agora o LLM entra. <code>llm_responder(pergunta, trechos)</code> recebe uma pergunta da lista e os
          trechos do contexto, e devolve um dicionário: <code>resposta</code> é um número e <code>cita</code>,
          a posição do trecho em que ele diz ter achado o número.
        </p>
        <p>
          Crie <strong><code>ponta_a_ponta</code></strong>, um dicionário de k para a tupla (recall, fração de
          respostas certas), com k = 1, 3, 6 e 12. Busque em <code>ind_secao</code>, que o código inicial já
          cria, entregue os trechos na ordem em que estão na base (ordene as posições que a busca devolve) e use só as
          perguntas de <code>com_resposta</code>. A
          resposta é certa quando é igual ao <code>valor</code> da pergunta.
        </p>
      `,
      ...continuar(
        'ind_secao = Indice(por_secao)',
        py`
          ponta_a_ponta = {}
          for k in (1, 3, 6, 12):
              achados, certas = [], []
              for p in com_resposta:
                  trechos = [por_secao[i] for i in sorted(ind_secao.buscar(p['pergunta'], k))]
                  achados.append(any(p['frase'] in trecho for trecho in trechos))
                  certas.append(llm_responder(p, trechos)['resposta'] == p['valor'])
              ponta_a_ponta[k] = (np.mean(achados), np.mean(certas))
          for k, (achou, certa) in ponta_a_ponta.items():
              print(f'k = {k:>2}: recall {achou:.1%}, resposta certa {certa:.1%}')
        `,
      ),
      dica: 'Para cada k, guarde duas listas de True e False, uma para a busca e uma para a resposta; np.mean dá as frações.',
      verificacao: py`
        _checar('a resposta certa nunca passa do recall',
                lambda: all(certa <= achou + 1e-12 for achou, certa in dict(ponta_a_ponta).values()))
        _checar('com k = 12 o recall é 100%', lambda: ponta_a_ponta[12][0] > 0.999)
        _checar('mas a resposta piora em relação a k = 6: o fato se perde no meio',
                lambda: ponta_a_ponta[12][1] < ponta_a_ponta[6][1])
        _checar('ponta_a_ponta confere, com os trechos na ordem da base',
                lambda: abs(ponta_a_ponta[12][1] - ${medidas.pontaAPonta[12][1]}) < 0.01
                and abs(ponta_a_ponta[3][0] - ${medidas.pontaAPonta[3][0]}) < 0.01)
      `,
    },
    {
      titulo: 'Onde o erro nasceu',
      enunciado: html`
        <p>
          Uma resposta errada tem duas origens possíveis: a busca não trouxe o fato, ou trouxe e o LLM errou
          mesmo assim. O conserto é outro em cada caso. Volte aos trechos de 15 palavras com título, que o
          código inicial põe em <code>t15</code>, e separe os erros.
        </p>
        <p>
          Crie <strong><code>atribuicao</code></strong>, um <code>Counter</code> com uma entrada por pergunta
          de <code>com_resposta</code>, usando os 3 primeiros trechos: <code>'ok'</code> se a resposta está
          certa; senão, <code>'busca'</code> se nenhum dos trechos tem a <code>frase</code> do fato; senão,
          <code>'geracao'</code>.
        </p>
      `,
      ...continuar(
        py`
          t15 = fixos(base, 15, titulo=True)
          ind15 = Indice(t15)
        `,
        py`
          atribuicao = Counter()
          for p in com_resposta:
              trechos = [t15[i] for i in ind15.buscar(p['pergunta'], 3)]
              if llm_responder(p, trechos)['resposta'] == p['valor']:
                  atribuicao['ok'] += 1
              elif not any(p['frase'] in trecho for trecho in trechos):
                  atribuicao['busca'] += 1
              else:
                  atribuicao['geracao'] += 1
          da_busca = atribuicao['busca'] / (atribuicao['busca'] + atribuicao['geracao'])
          print(dict(atribuicao), f'-> {da_busca:.0%} dos erros vêm da busca')
        `,
      ),
      dica: "Três casos, nesta ordem: if resposta certa, elif fato fora dos trechos, else. Counter() aceita atribuicao['ok'] += 1.",
      verificacao: py`
        _checar('todas as perguntas classificadas', lambda: sum(dict(atribuicao).values()) == len(com_resposta))
        _checar('a maior parte dos erros nasce na busca', lambda: atribuicao['busca'] > 3 * atribuicao['geracao'])
        # A margem cobre os trechos na ordem da busca, na da base e de trás para a frente.
        _checar('a resposta certa é ok mesmo quando nenhum trecho tem a frase inteira', lambda: atribuicao['ok'] > 94)
        _checar('a errada com a frase no contexto é da geração', lambda: atribuicao['geracao'] > 0)
      `,
    },
    {
      titulo: 'Deixar dizer "não sei"',
      enunciado: html`
        <p>
          Algumas perguntas são sobre a "politica empresarial", que a base não tem. A busca traz trechos
          parecidos de qualquer jeito. O que o LLM faz com eles depende do prompt: com o terceiro argumento de
          <code>llm_responder</code> em <code>True</code>, o prompt manda dizer que não sabe quando a resposta
          não está nos documentos, e a <code>resposta</code> pode ser <code>None</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>contexto(p)</code></strong>: os 3 trechos de <code>por_secao</code> que a busca traz
            para a pergunta <code>p</code>, na ordem em que ela os devolve;
          </li>
          <li>
            <strong><code>inventa</code></strong>: um dicionário com as chaves <code>False</code> e
            <code>True</code>, sem e com a instrução. O valor é a fração das perguntas de
            <code>sem_resposta</code> que recebem um número;
          </li>
          <li>
            <strong><code>nao_sei_indevido</code></strong>: com as mesmas chaves, a fração das perguntas de
            <code>com_resposta</code> que recebem <code>None</code>.
          </li>
        </ul>
      `,
      ...continuar(
        "sem_resposta = [p for p in perguntas if p['valor'] is None]",
        py`
          def contexto(p):
              return [por_secao[i] for i in ind_secao.buscar(p['pergunta'], 3)]

          def fracao_nao_sei(lista, op):
              return np.mean([llm_responder(p, contexto(p), op)['resposta'] is None for p in lista])

          inventa = {op: 1 - fracao_nao_sei(sem_resposta, op) for op in (False, True)}
          nao_sei_indevido = {op: fracao_nao_sei(com_resposta, op) for op in (False, True)}
          for op in (False, True):
              print(f'pede_nao_sei={op}: inventa em {inventa[op]:.0%} das perguntas sem resposta;',
                    f'"não sei" indevido em {nao_sei_indevido[op]:.1%}')
        `,
      ),
      dica: 'Uma função que recebe a lista de perguntas e a opção, e devolve a fração de respostas None, serve para os dois dicionários.',
      verificacao: py`
        _checar('sem instrução, sempre inventa', lambda: inventa[False] > 0.999)
        _checar('com instrução, inventa bem menos', lambda: inventa[True] < 0.45)
        _checar('e quase não recusa o que sabe', lambda: nao_sei_indevido[True] < 0.06)
        _checar('inventa e nao_sei_indevido conferem',
                lambda: abs(inventa[True] - ${medidas.inventa.comInstrucao}) < 0.01
                and abs(nao_sei_indevido[True] - ${medidas.naoSeiIndevido}) < 0.005)
      `,
    },
    {
      titulo: 'Conferir a citação',
      enunciado: html`
        <p>
          Toda resposta cita um trecho. Dá para pegar as invenções conferindo se o número está mesmo no trecho
          citado? Teste nas perguntas de <code>sem_resposta</code>, com os trechos de <code>contexto(p)</code> e sem a
          instrução de dizer "não sei": ali toda resposta é inventada. <code>numero_no_trecho(n, trecho)</code>, que o código inicial já traz,
          diz se o número aparece inteiro no trecho (4 não vale dentro de 40). Crie:
        </p>
        <ul>
          <li>
            <strong><code>pegos_pela_citacao</code></strong>: a fração das respostas em que <code>cita</code>
            é <code>None</code> ou o número não está no trecho citado;
          </li>
          <li>
            <strong><code>origem</code></strong>: a fração das respostas em que o número está em algum dos
            trechos do contexto, isto é, foi copiado de outra política.
          </li>
        </ul>
      `,
      ...continuar(
        NUMERO_NO_TRECHO,
        py`
          pegos, copiados = [], []
          for p in sem_resposta:
              trechos = contexto(p)
              r = llm_responder(p, trechos)
              pegos.append(r['cita'] is None or not numero_no_trecho(r['resposta'], trechos[r['cita']]))
              copiados.append(any(numero_no_trecho(r['resposta'], trecho) for trecho in trechos))
          pegos_pela_citacao, origem = np.mean(pegos), np.mean(copiados)
          print(f'invenções com número copiado do contexto: {origem:.0%};',
                f'a checagem de citação pega {pegos_pela_citacao:.0%}')
        `,
      ),
      dica: "r['cita'] é uma posição na lista de trechos: o trecho citado é trechos[r['cita']].",
      verificacao: py`
        _checar('a maior parte das invenções copia um número do contexto', lambda: origem > 0.5)
        _checar('a checagem pega as invenções não copiadas, e pouco mais',
                lambda: 1 - origem - 1e-9 <= pegos_pela_citacao < 0.6)
        _checar('origem e pegos_pela_citacao conferem',
                lambda: abs(origem - ${medidas.copiados}) < 0.01
                and abs(pegos_pela_citacao - ${medidas.pegosPelaCitacao}) < 0.01)
      `,
    },
  ],
});
