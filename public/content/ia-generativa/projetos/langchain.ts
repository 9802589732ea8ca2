/*
 * Builds a guided Python exercise in eight steps: learners write a small version of LCEL, then
 * measure concurrency, rate limits, retries, caching, JSON parsing and hidden model calls against
 * a simulated provider. The shared Python in SETUP supplies seeded data and fake models, and later
 * steps use names defined in earlier ones. The figures in medidas are results of that simulation,
 * and the checks embed them as expected values within small tolerances. Changing a seed, a rate or
 * an outage window in SETUP therefore means measuring again and updating medidas. POLITICAS feeds
 * both the table in step five and its Python code.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py, tabela } from '../../texto';

/** O que o artigo cita do projeto. Os tempos estão em segundos; as taxas, em porcentagem. */
export const medidas = {
  umPorUm: 2164,
  /** Por concorrência: o tempo sem limite, e o tempo e as recusas com 300 chamadas por minuto. */
  lotes: {
    5: { livre: 434, limitado: 434, recusas: 0 },
    10: { livre: 217, limitado: 217, recusas: 0 },
    20: { livre: 109, limitado: 195, recusas: 852 },
    50: { livre: 46, limitado: 189, recusas: 3571 },
  },
  politicas: {
    'sem retentativa': { atendidos: 95.4, espera: 0 },
    '2 retentativas de 1 s': { atendidos: 96.65, espera: 0.08 },
    '4 retentativas exponenciais': { atendidos: 97.7, espera: 0.47 },
    'reserva depois de 1 falha': { atendidos: 99.95, espera: 0 },
    '2 retentativas + reserva': { atendidos: 99.95, espera: 0.08 },
  },
  /** Os pedidos que chegam numa queda, quantos deles as retentativas salvam, e os que falham fora das quedas. */
  quedas: { pedidos: 72, salvosComDuas: 5, salvosComQuatro: 26, falhasAoAcaso: 20 },
  /** `semDigitos` é o acerto de uma chave que também apaga os números. */
  cache: { exato: 56.1, normalizado: 65.25, semDigitos: 99.55, tokensPoupados: 2_218_500 },
  falhas: {
    estrito: 19.75,
    tolerante: 3.5,
    'tolerante + 1 retentativa': 0.15,
    'saída estruturada nativa': 0,
  },
  /** O que cada etapa da cadeia avançada gasta por pergunta. */
  rastro: {
    reescrever: { chamadas: 3, tokens: 750 },
    buscar: { chamadas: 0, tokens: 0 },
    reordenar: { chamadas: 2, tokens: 1200 },
    responder: { chamadas: 1, tokens: 1800 },
  },
};

/**
 * Random draws are keyed by request and attempt, so results don't depend on call order. Outage
 * windows are half-open: a call at 330 escapes the first one. In modelo_json, draws below 0.10 add
 * a code fence, below 0.16 a leading sentence, and below 0.19 a trailing comma, which still breaks
 * the JSON after trimming; hence about 19% strict failures but only about 3% tolerant ones. Ties
 * in buscar_trechos keep id order because sorted is stable. The fence uses chr(96) since a literal
 * backtick would end this template. USO is shared, mutable state, so callers must compare before
 * and after.
 */
const SETUP = py`
  import heapq
  import json
  import re
  import zlib
  from functools import lru_cache

  import numpy as np


  ${RNG}


  @lru_cache(maxsize=None, typed=True)  # criar um gerador é lento, e as etapas repetem os mesmos sorteios
  def _sorteio(*partes):
      return _rng(*partes).rand()


  # As peças de uma cadeia

  _TRECHOS = {
      1: 'A troca de produto com defeito pode ser pedida em até 90 dias.',
      2: 'O reembolso cai na fatura em até 2 ciclos.',
      3: 'O frete da troca é por conta da loja.',
      4: 'Pedidos acima de R$ 200 têm frete grátis.',
  }


  def montar_prompt(d):
      return [{'role': 'system', 'content': 'Responda em uma frase.'},
              {'role': 'user', 'content': d['pergunta']}]


  def modelo_falso(mensagens):
      return {'role': 'assistant', 'content': '  Resposta para: ' + mensagens[-1]['content'] + '  '}


  def parser_texto(msg):
      return msg['content'].strip()


  def _palavras(texto):
      return set(re.findall(r'\w+', texto.lower()))


  def buscar_trechos(pergunta):
      """Os ids dos dois trechos com mais palavras em comum com a pergunta."""
      palavras = _palavras(pergunta)
      return sorted(_TRECHOS, key=lambda i: -len(palavras & _palavras(_TRECHOS[i])))[:2]


  def formatar(ids):
      return '\n'.join(f'[{i}] {_TRECHOS[i]}' for i in ids)


  def prompt_rag(d):
      return [{'role': 'system', 'content': 'Use só o contexto.\n' + d['contexto']},
              {'role': 'user', 'content': d['pergunta']}]


  # O provedor simulado

  QUEDAS = [(300, 330), (1250, 1275), (2400, 2460)]


  def latencias_modelo(n=1000, semente=0):
      """A duração de cada chamada, em segundos: uma lognormal de mediana 2."""
      return np.exp(np.log(2) + 0.45 * np.random.RandomState(semente).randn(n)).tolist()


  def provedor(t, i, tentativa, principal=True):
      """O resultado de uma chamada feita no instante t: 'ok' ou 'erro'."""
      if principal and any(inicio <= t < fim for inicio, fim in QUEDAS):
          return 'erro'
      return 'erro' if _sorteio('prov', i, tentativa, principal) < (0.01 if principal else 0.02) else 'ok'


  def chegadas(n=2000, semente=4):
      """O instante em que cada pedido chega: um a cada 1,5 s, em média."""
      return np.cumsum(np.random.RandomState(semente).exponential(1.5, n)).tolist()


  # Perguntas repetidas

  _BASE_PERG = [
      'Qual o prazo de troca', 'Como pedir reembolso', 'O frete da troca é grátis',
      'Quanto tempo demora o reembolso', 'Posso trocar um produto usado', 'Qual o horário de atendimento',
      'Como rastrear meu pedido', 'Vocês entregam no sábado',
  ]


  def gerar_perguntas(n=2000, semente=5):
      """Dúvidas sobre um pedido (35% de chance) e oito perguntas frequentes, digitadas de vários jeitos."""
      rng = np.random.RandomState(semente)
      perguntas = []
      for _ in range(n):
          if rng.rand() < 0.35:
              perguntas.append(f'Dúvida sobre o pedido {rng.randint(10000, 99999)}?')
              continue
          p = _BASE_PERG[min(rng.zipf(1.6) - 1, 7)]
          if rng.rand() < 0.4:
              p = p.lower()
          if rng.rand() < 0.3:
              p = p.replace(' ', '  ', 1)
          p += ['?', '', ' ?', '??'][rng.randint(4)]
          if rng.rand() < 0.2:
              p = ' ' + p
          perguntas.append(p)
      return perguntas


  # Respostas em JSON

  def modelo_json(i, nativo=False, tentativa=1):
      """O texto de um modelo a quem se pediu um JSON com categoria e urgente."""
      objeto = {'categoria': ['troca', 'reembolso', 'frete'][i % 3], 'urgente': bool(i % 4 == 0)}
      texto = json.dumps(objeto, ensure_ascii=False)
      u = _sorteio('json', i, nativo, tentativa)
      if nativo or u >= 0.19:
          return texto
      if u < 0.10:
          cerca = 3 * chr(96)  # as três crases de um bloco de código
          return f'{cerca}json\n{texto}\n{cerca}'
      if u < 0.16:
          return 'Claro! Aqui está o JSON:\n' + texto
      return texto[:-1] + ',}'


  # Uma cadeia de RAG avançado

  USO = {'chamadas': 0, 'tokens': 0}


  def _gasto(tokens):
      USO['chamadas'] += 1
      USO['tokens'] += tokens


  def reescrever_consulta(pergunta):
      versoes = [pergunta, pergunta.lower(), pergunta + ' política']
      for _ in versoes:
          _gasto(250)
      return versoes


  def buscar_varias(consultas):
      return sorted({i for consulta in consultas for i in buscar_trechos(consulta)})


  def reordenar(ids):
      for _ in ids:
          _gasto(600)
      return ids[:2]


  def responder(ids):
      _gasto(1800)
      return f'resposta com os trechos {ids}'
`;

/** As políticas da etapa 5: as esperas entre as tentativas, em segundos, e se há um modelo reserva. */
const POLITICAS: Record<keyof typeof medidas.politicas, readonly [esperas: number[], reserva: boolean]> = {
  'sem retentativa': [[], false],
  '2 retentativas de 1 s': [[1, 1], false],
  '4 retentativas exponenciais': [[1, 2, 4, 8], false],
  'reserva depois de 1 falha': [[], true],
  '2 retentativas + reserva': [[1, 1], true],
};

/**
 * Renders each policy as one Python dict entry, so the setup of step five and the table in its
 * text come from the same source. For example, [[1, 1], true] under '2 retentativas + reserva'
 * becomes '2 retentativas + reserva': ([1, 1], True), and an empty wait list becomes []. The
 * boolean is spelled out because Python has no lowercase true. Names go between single quotes
 * without escaping, so they must not contain a single quote or a backslash. They must also match
 * the keys of medidas.politicas, which the check uses to look up disponibilidade.
 */
const LINHAS_DAS_POLITICAS = Object.entries(POLITICAS)
  .map(([nome, [esperas, reserva]]) => `'${nome}': ([${esperas.join(', ')}], ${reserva ? 'True' : 'False'}),`)
  .join('\n');

/** Uma parte de `medidas` como um dicionário do Python; as chaves são sempre textos. */
const emPython = (valores: object) => JSON.stringify(valores);

/**
 * Step order matters: como_runnable in step one names Paralelo, which step two defines; Python
 * resolves it at call time, so only passing a dict needs it. Checks embed medidas through
 * emPython, which works while those parts hold only numbers, strings and nested objects, since
 * JSON true and null aren't Python. Its keys arrive as text, hence int(c). In step five, waits 1,
 * 2, 4 from 324 give calls at 324, 325, 327 and 331, past the outage; from 300 the last call is at
 * 315, still inside. In step six, 0.6525 × 2000 × 1700 gives 2,218,500 tokens.
 */
export default montarProjeto({
  prefixo: 'plc',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Um Runnable e o operador |',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> o LangChain não roda neste app, então você vai construir o núcleo dele, a LCEL, em
          cerca de 40 linhas. Depois vai medir o que um framework faz por baixo: concorrência, limite do provedor,
          retentativa, modelo reserva, cache, leitura de JSON e chamadas escondidas. O provedor e o modelo são simulados,
          com taxas de falha escolhidas por nós.
        </p>
        <p>
          <strong>Esta etapa:</strong> um <em>Runnable</em> é uma peça que recebe um valor e devolve outro. Em Python,
          <code>a | b</code> chama <code>a.__or__(b)</code>. Se <code>a</code> não sabe fazer isso, como uma função comum,
          chama <code>b.__ror__(a)</code>. Escreva:
        </p>
        <ul>
          <li>
            em <strong><code>Runnable</code></strong>, o método <code>batch(xs)</code>, que devolve a lista do
            <code>invoke</code> de cada entrada, na ordem, e os dois operadores. Eles devolvem uma <code>Sequencia</code>
            nova, em que o lado esquerdo roda primeiro, e aceitam uma função comum do outro lado;
          </li>
          <li><strong><code>Lambda(f)</code></strong>: o Runnable cujo <code>invoke(x)</code> é <code>f(x)</code>;</li>
          <li>
            <strong><code>Sequencia(*etapas)</code></strong>: o Runnable em que a saída de cada etapa é a entrada da seguinte;
          </li>
          <li>
            <strong><code>como_runnable(x)</code></strong>: devolve o próprio <code>x</code>, se já é um Runnable, ou
            <code>Lambda(x)</code>, se é uma função;
          </li>
          <li>
            <strong><code>cadeia</code></strong>: <code>Lambda(montar_prompt)</code>, depois <code>modelo_falso</code>, depois
            <code>parser_texto</code>. As três funções já existem, e a entrada é um dicionário como
            <code>{'pergunta': 'Oi?'}</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        class Runnable:
            def invoke(self, x):
                raise NotImplementedError
      `,
      codigo: py`
        class Runnable:
            def invoke(self, x):
                raise NotImplementedError

            def batch(self, xs):
                return [self.invoke(x) for x in xs]

            def __or__(self, outro):
                return Sequencia(self, como_runnable(outro))

            def __ror__(self, outro):
                return Sequencia(como_runnable(outro), self)

        class Lambda(Runnable):
            def __init__(self, f):
                self.f = f

            def invoke(self, x):
                return self.f(x)

        class Sequencia(Runnable):
            def __init__(self, *etapas):
                self.etapas = etapas

            def invoke(self, x):
                for etapa in self.etapas:
                    x = etapa.invoke(x)
                return x

        def como_runnable(x):
            if isinstance(x, Runnable):
                return x
            if isinstance(x, dict):
                return Paralelo(x)  # a classe da etapa 2
            return Lambda(x)

        cadeia = Lambda(montar_prompt) | modelo_falso | parser_texto
        print(cadeia.invoke({'pergunta': 'Qual o prazo de troca?'}))
      `,
      dica: 'Lambda e Sequencia herdam de Runnable e só precisam de __init__ e invoke. Em __ror__, quem está à esquerda é o outro: ele vem antes de self.',
      verificacao: py`
        ${REF}
        _checar('a cadeia responde', lambda: cadeia.invoke({'pergunta': 'Oi?'}) == 'Resposta para: Oi?')
        _checar('batch', lambda: cadeia.batch([{'pergunta': 'a'}, {'pergunta': 'b'}])
                == ['Resposta para: a', 'Resposta para: b'])
        _checar('função à esquerda também encaixa',
                lambda: ((lambda x: x + 1) | Lambda(lambda x: x * 2)).invoke(3) == 8)

        def _reaproveita():
            curta = Lambda(lambda x: x + 1) | Lambda(lambda x: x * 2)
            longa = curta | (lambda x: x - 5)
            return isinstance(longa, Sequencia) and (curta.invoke(3), longa.invoke(3)) == (8, 3)
        _checar('o | devolve uma Sequencia nova e não altera a da esquerda', _reaproveita)
        _checar('como_runnable embrulha uma função e deixa um Runnable como está',
                lambda: como_runnable(abs).invoke(-2) == 2 and como_runnable(cadeia) is cadeia)
      `,
    },
    {
      titulo: 'Ramos em paralelo: o RAG em uma linha',
      enunciado: html`
        <p>
          O prompt de um RAG precisa de duas coisas: os trechos e a pergunta. Na LCEL, um dicionário de Runnables entrega a
          mesma entrada a todos os ramos e junta as saídas. O <code>como_runnable</code> que já vem escrito transforma um
          dicionário num <code>Paralelo</code>, que ainda não existe. Crie:
        </p>
        <ul>
          <li>
            <strong><code>Paralelo(ramos)</code></strong>: um Runnable feito de um dicionário, cujos ramos podem ser Runnables
            ou funções comuns. O <code>invoke(x)</code> devolve um dicionário com as mesmas chaves e a saída de cada ramo. Pode
            rodar um ramo depois do outro;
          </li>
          <li><strong><code>passar</code></strong>: um Runnable que devolve a entrada sem mexer;</li>
          <li>
            <strong><code>rag</code></strong>: começa pelo dicionário em que <code>'contexto'</code> é
            <code>buscar_trechos</code> seguido de <code>formatar</code>, e <code>'pergunta'</code> é <code>passar</code>.
            Depois vêm <code>prompt_rag</code>, <code>modelo_falso</code> e <code>parser_texto</code>. A entrada agora é o
            texto da pergunta;
          </li>
          <li>
            <strong><code>etapa_prompt</code></strong>: a mesma cadeia, parada depois de <code>prompt_rag</code>, para você ver
            o que vai ao modelo.
          </li>
        </ul>
        <p>
          Cada <code>|</code> precisa de um Runnable em pelo menos um dos lados. Entre duas funções, ou entre um dicionário e
          uma função, embrulhe uma função em <code>Lambda</code>.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        class Paralelo(Runnable):
            def __init__(self, ramos):
                self.ramos = {nome: como_runnable(ramo) for nome, ramo in ramos.items()}

            def invoke(self, x):
                return {nome: ramo.invoke(x) for nome, ramo in self.ramos.items()}

        passar = Lambda(lambda x: x)
        etapa_prompt = {'contexto': Lambda(buscar_trechos) | formatar, 'pergunta': passar} | Lambda(prompt_rag)
        rag = etapa_prompt | modelo_falso | parser_texto
        print(etapa_prompt.invoke('Qual o prazo da troca de produto com defeito?'))
      `,
      dica: 'Passe cada ramo por como_runnable. Monte primeiro etapa_prompt, que é o dicionário | Lambda(prompt_rag); rag é ela com mais duas etapas.',
      verificacao: py`
        ${REF}
        _pergunta = 'Qual o prazo da troca de produto com defeito?'
        _checar('o prompt leva os trechos certos', lambda: '[1]' in etapa_prompt.invoke(_pergunta)[0]['content'])
        _checar('a pergunta passa intacta', lambda: etapa_prompt.invoke('frete grátis?')[1]['content'] == 'frete grátis?')
        _checar('o rag responde', lambda: rag.invoke('frete grátis?') == 'Resposta para: frete grátis?')
        _checar('Paralelo dá a mesma entrada a cada ramo, seja Runnable ou função, e encaixa numa cadeia',
                lambda: (Paralelo({'a': Lambda(lambda x: x + 1), 'b': lambda x: x * 10, 'c': passar}) | dict).invoke(3)
                == {'a': 4, 'b': 30, 'c': 3})
        _checar('o contexto muda com a pergunta',
                lambda: [etapa_prompt.invoke(p)[0]['content'] for p in (_pergunta, 'frete grátis?')]
                == ['Use só o contexto.\n' + formatar(ids) for ids in ([1, 3], [4, 3])])

        def _rag_busca():  # o modelo falso ignora o contexto: só a pergunta sabe se a busca a leu
            class _Pergunta(str):
                lida = False

                def lower(self):
                    self.lida = True
                    return str.lower(self)

            pergunta = _Pergunta('Quando cai o reembolso?')
            rag.invoke(pergunta)
            return pergunta.lida
        _checar('rag confere: a pergunta passa por buscar_trechos', _rag_busca)
      `,
    },
    {
      titulo: 'Batch com concorrência',
      enunciado: html`
        <p>
          O seu <code>batch</code> faz uma chamada de cada vez. O do LangChain faz várias ao mesmo tempo, até o número dado em
          <code>max_concurrency</code>: é a <em>concorrência</em>. Quanto isso poupa? <code>LAT</code> traz a duração de 1.000
          chamadas, em segundos. Ninguém vai esperar de verdade: basta fazer as contas do relógio. Crie:
        </p>
        <ul>
          <li>
            <strong><code>tempo_batch(latencias, concorrencia)</code></strong>: há <code>concorrencia</code> trabalhadores,
            todos livres no instante 0. Na ordem da lista, cada chamada vai para o primeiro que fica livre. Devolva o instante
            em que todas terminaram. Com <code>[4, 1, 1, 1, 3]</code> e 2 trabalhadores, um faz a primeira, o outro faz as
            demais, e o resultado é 6;
          </li>
          <li>
            <strong><code>tempos</code></strong>: um dicionário da concorrência (1, 5, 10, 20 e 50) para o tempo de
            <code>LAT</code>, sem arredondar.
          </li>
        </ul>
      `,
      ...continuar(
        'LAT = latencias_modelo()',
        py`
          def tempo_batch(latencias, concorrencia):
              livres = [0.0] * concorrencia  # um heap: quando cada trabalhador fica livre
              for duracao in latencias:
                  heapq.heappush(livres, heapq.heappop(livres) + duracao)
              return max(livres)

          tempos = {c: tempo_batch(LAT, c) for c in (1, 5, 10, 20, 50)}
          for c, tempo in tempos.items():
              print(f'concorrencia {c}: {tempo:.0f} s')
        `,
      ),
      dica: 'Guarde numa lista o instante em que cada trabalhador fica livre. heapq.heappop tira o menor, e heapq.heappush o devolve somado à duração da chamada.',
      verificacao: py`
        ${REF}
        _checar('um por um é a soma', lambda: _perto(tempos[1], sum(LAT)))
        _checar('10 em paralelo, perto de 10 vezes mais rápido', lambda: 9 < tempos[1] / tempos[10] < 10.5)
        _checar('cai sempre com mais concorrência', lambda: tempos[50] < tempos[20] < tempos[10])
        _checar('cada chamada vai para o primeiro trabalhador livre, e vale quem termina por último',
                lambda: _perto(tempo_batch([4, 1, 1, 1, 3], 2), 6) and _perto(tempo_batch([5, 1, 1], 2), 5))
        _checar('tempos confere',
                lambda: all(_perto(tempos[int(c)], lote['livre'], 0.6) for c, lote in ${emPython(medidas.lotes)}.items()))
      `,
    },
    {
      titulo: 'O limite do provedor',
      enunciado: html`
        <p>
          Então basta subir a concorrência? O provedor aceita no máximo <code>rpm</code> chamadas iniciadas em qualquer janela
          de 60 s. Acima disso, recusa com o erro 429. Escreva
          <strong><code>lote_com_limite(latencias, concorrencia, rpm, espera=2.0)</code></strong>, com os trabalhadores da
          etapa anterior. Quando um deles tenta iniciar uma chamada no instante t:
        </p>
        <ol>
          <li>os inícios de t − 60 para trás, inclusive, saem da janela;</li>
          <li>se restam menos de <code>rpm</code>, a chamada começa, e t entra na janela;</li>
          <li>
            se não, conta uma recusa, que não entra na janela. O trabalhador fica com a chamada e tenta de novo em
            t + <code>espera</code>.
          </li>
        </ol>
        <p>
          Trate as tentativas <strong>na ordem do relógio</strong>: enquanto um trabalhador espera, os outros continuam
          tentando. Se dois tentam no mesmo instante, qualquer um pode ir primeiro. Devolva a tupla (instante em que todas as
          chamadas terminaram, total de recusas). Com quatro chamadas de 1 s, 2 trabalhadores e <code>rpm</code> 2, cada um é
          recusado 30 vezes (em 1, 3, …, 59), e sai <code>(62.0, 60)</code>.
        </p>
        <p>
          Crie <strong><code>limite</code></strong>, um dicionário da concorrência (5, 10, 20 e 50) para a tupla de
          <code>LAT</code>, com <code>rpm</code> 300 e a espera padrão.
        </p>
      `,
      ...continuar(
        'from collections import deque',
        py`
          def lote_com_limite(latencias, concorrencia, rpm, espera=2.0):
              agenda = [(0.0, w) for w in range(concorrencia)]  # um heap: (próxima tentativa, trabalhador)
              pendentes, inicios = deque(latencias), deque()
              em_maos = {}  # a duração da chamada que cada trabalhador tenta iniciar
              fim, recusas = 0.0, 0
              while agenda:
                  t, w = heapq.heappop(agenda)
                  if w not in em_maos:
                      if not pendentes:
                          continue
                      em_maos[w] = pendentes.popleft()
                  while inicios and inicios[0] <= t - 60:
                      inicios.popleft()
                  if len(inicios) < rpm:
                      inicios.append(t)
                      termino = t + em_maos.pop(w)
                      fim = max(fim, termino)
                      heapq.heappush(agenda, (termino, w))
                  else:
                      recusas += 1
                      heapq.heappush(agenda, (t + espera, w))
              return fim, recusas

          limite = {c: lote_com_limite(LAT, c, rpm=300) for c in (5, 10, 20, 50)}
          for c, (fim, recusas) in limite.items():
              print(f'concorrencia {c}: {fim:.0f} s, {recusas} recusas')
        `,
      ),
      dica: 'Use um heap de (instante, trabalhador) e trate uma tentativa por volta do laço. Na recusa, não insista ali mesmo: devolva o trabalhador ao heap com t + espera e guarde num dicionário a chamada dele. Um deque guarda os inícios.',
      verificacao: py`
        ${REF}
        _checar('até 10, quase sem recusa', lambda: limite[10][1] == 0)
        _checar('acima, o tempo quase não cai', lambda: limite[50][0] > 0.85 * limite[10][0])
        _checar('e as recusas explodem', lambda: 300 < limite[20][1] < limite[50][1])
        _checar('um início sai da janela depois de exatos 60 s, e cada nova tentativa vem depois da espera',
                lambda: tuple(lote_com_limite([1, 1, 1], 1, 2)) == (61, 29)
                and tuple(lote_com_limite([1, 1, 1], 1, 2, espera=10)) == (63, 6))
        _checar('as tentativas seguem a ordem do relógio: o exemplo dá (62.0, 60)',
                lambda: tuple(lote_com_limite([1, 1, 1, 1], 2, 2)) == (62, 60))
        _checar('limite confere',
                lambda: all(_perto(limite[int(c)][0], lote['limitado'], 1.5)
                            and _perto(limite[int(c)][1], lote['recusas'], 0.02 * lote['recusas'])
                            for c, lote in ${emPython(medidas.lotes)}.items()))
      `,
    },
    {
      titulo: 'Retentativa e modelo reserva',
      enunciado: html`
        <p>
          O provedor principal falha ao acaso em 1% das chamadas e fica fora do ar nas três janelas de <code>QUEDAS</code>. O
          reserva falha em 2% e não cai. <code>provedor(t, i, tentativa, principal=True)</code> devolve <code>'ok'</code> ou
          <code>'erro'</code> para o pedido <code>i</code> no instante <code>t</code>. Aqui as chamadas são instantâneas: só
          as esperas tomam tempo.
        </p>
        <p>
          Escreva <strong><code>atender(i, t, esperas, reserva)</code></strong>, que devolve a tupla (deu certo, instante da
          última chamada):
        </p>
        <ol>
          <li>chame o principal em <code>t</code>, com a tentativa 0;</li>
          <li>a cada falha, espere o próximo valor de <code>esperas</code> e chame de novo, com a tentativa 1, 2, …;</li>
          <li>
            se todas falharem e <code>reserva</code> for verdadeiro, chame o reserva uma vez, no instante da última falha, com
            a tentativa 0 e <code>principal=False</code>.
          </li>
        </ol>
        <p><code>CH</code> traz o instante de chegada de 2.000 pedidos, e <code>i</code> é a posição na lista. As políticas são:</p>
        ${tabela(
          ['Política', 'Esperas (s)', 'Reserva'],
          Object.entries(POLITICAS).map(([nome, [esperas, reserva]]) => [
            nome,
            esperas.join(', ') || 'nenhuma',
            reserva ? 'sim' : 'não',
          ]),
        )}
        <p>
          Crie <strong><code>disponibilidade</code></strong>, um dicionário do nome da política para a tupla (fração dos
          pedidos atendidos, espera média), sem arredondar. A espera vai da chegada à última chamada, e a média é de todos os
          pedidos, atendidos ou não.
        </p>
      `,
      ...continuar(
        py`
          CH = chegadas()
          POLITICAS = {  # nome: (esperas, reserva)
              ${LINHAS_DAS_POLITICAS}
          }
        `,
        py`
          def atender(i, t, esperas, reserva):
              for tentativa, espera in enumerate([0, *esperas]):
                  t += espera
                  if provedor(t, i, tentativa) == 'ok':
                      return True, t
              if reserva:
                  return provedor(t, i, 0, principal=False) == 'ok', t
              return False, t

          disponibilidade = {}
          for nome, (esperas, reserva) in POLITICAS.items():
              sucessos, finais = zip(*(atender(i, t, esperas, reserva) for i, t in enumerate(CH)))
              taxa, espera = np.mean(sucessos), np.mean(np.subtract(finais, CH))
              disponibilidade[nome] = (taxa, espera)
              print(f'{nome}: atende {taxa:.4f}, espera {espera:.2f} s')
        `,
      ),
      dica: 'enumerate([0, *esperas]) dá o número de cada tentativa e a espera que vem antes dela. As esperas se acumulam em t.',
      verificacao: py`
        ${REF}
        _checar('sem retentativa, uns 95%', lambda: 0.94 < disponibilidade['sem retentativa'][0] < 0.97)
        _checar('retentar ajuda pouco numa queda', lambda: disponibilidade['4 retentativas exponenciais'][0] < 0.99)
        _checar('o reserva passa de 99,9%', lambda: disponibilidade['reserva depois de 1 falha'][0] > 0.999)
        _checar('na queda de 300 a 330 s, as esperas se somam, e só escapa quem alcança o fim dela ou tem reserva',
                lambda: [tuple(atender(0, t, [1, 2, 4, 8], reserva)) for t, reserva in ((324, False), (300, False), (300, True))]
                == [(True, 331), (False, 315), (True, 315)])
        _checar('disponibilidade confere',
                lambda: all(_perto(100 * disponibilidade[nome][0], p['atendidos'], 0.03)
                            and _perto(disponibilidade[nome][1], p['espera'], 0.011)
                            for nome, p in ${emPython(medidas.politicas)}.items()))
      `,
    },
    {
      titulo: 'Cache: a chave é o que importa',
      enunciado: html`
        <p>
          A chamada mais barata é a que não se faz. Muitas das 2.000 perguntas de <code>PG</code> se repetem, mas com outras
          maiúsculas, outros espaços, outra pontuação. Um cache só as reconhece se a chave for a mesma. Crie:
        </p>
        <ul>
          <li>
            <strong><code>normalizar(p)</code></strong>: passa para minúsculas, reduz cada sequência de espaços a um só, tira
            os espaços das pontas e, do fim, todos os <code>?</code>, <code>!</code>, <code>.</code> e espaços. O resto fica
            como está;
          </li>
          <li>
            <strong><code>acertos(perguntas, chave)</code></strong>: a fração das perguntas cuja chave já tinha aparecido
            antes na lista. <code>chave</code> é uma função que recebe a pergunta;
          </li>
          <li>
            <strong><code>cache_exato</code></strong> e <strong><code>cache_normalizado</code></strong>: essa fração em
            <code>PG</code>, sem arredondar, com o texto como veio e com <code>normalizar</code>;
          </li>
          <li>
            <strong><code>tokens_poupados</code></strong>: o número de acertos com a chave normalizada, vezes os 1.700 tokens
            de uma chamada (1.500 de entrada e 200 de saída).
          </li>
        </ul>
      `,
      ...continuar(
        'PG = gerar_perguntas()',
        py`
          def normalizar(p):
              return re.sub(r'\s+', ' ', p.lower()).strip().rstrip('?!. ')

          def acertos(perguntas, chave):
              vistas, repetidas = set(), 0
              for k in map(chave, perguntas):
                  repetidas += k in vistas
                  vistas.add(k)
              return repetidas / len(perguntas)

          cache_exato = acertos(PG, lambda p: p)
          cache_normalizado = acertos(PG, normalizar)
          tokens_poupados = cache_normalizado * len(PG) * (1500 + 200)
          print(f'exato {cache_exato:.2%}, normalizado {cache_normalizado:.2%}, {tokens_poupados:.0f} tokens poupados')
        `,
      ),
      dica: "' '.join(p.split()) arruma os espaços, e rstrip aceita vários caracteres de uma vez. Teste se a chave está no conjunto antes de guardá-la.",
      verificacao: py`
        ${REF}
        _checar('normalizar', lambda: normalizar('  Qual o  Prazo ?? ') == 'qual o prazo')
        _checar('o exato já acerta mais da metade', lambda: 0.5 < cache_exato < 0.6)
        _checar('normalizado acerta bem mais', lambda: cache_normalizado > cache_exato + 0.08)
        _checar('normalizar só tira a pontuação do fim, e mantém acentos e números',
                lambda: normalizar('Olá!   E o pedido 4.521?!.') == 'olá! e o pedido 4.521')
        _checar('a primeira vez de cada chave não é acerto',
                lambda: _perto(acertos(['a', 'b', 'A', 'a'], str.lower), 0.5) and _perto(acertos(['a', 'b', 'A', 'a'], str), 0.25))
        _checar('cache_exato, cache_normalizado e tokens_poupados conferem',
                lambda: _perto(100 * cache_exato, ${medidas.cache.exato}, 0.11)
                and _perto(100 * cache_normalizado, ${medidas.cache.normalizado}, 0.11)
                and _perto(tokens_poupados, ${medidas.cache.tokensPoupados}, 2000))
      `,
    },
    {
      titulo: 'JSON que não é JSON',
      enunciado: html`
        <p>
          <code>modelo_json(i)</code> devolve o texto de um modelo a quem o prompt pediu um JSON. Às vezes o JSON vem num bloco
          de código de Markdown, ou depois de uma frase, ou com uma vírgula a mais. Escreva três leitores. Todos devolvem o
          dicionário lido, ou <code>None</code>:
        </p>
        <ul>
          <li><strong><code>parse_estrito(texto)</code></strong>: só o <code>json.loads</code>;</li>
          <li>
            <strong><code>parse_tolerante(texto)</code></strong>: recorta da primeira <code>{</code> à última <code>}</code> e
            passa o recorte ao estrito, sem consertar mais nada;
          </li>
          <li>
            <strong><code>com_retentativa(i)</code></strong>: lê <code>modelo_json(i)</code> com o tolerante e, se falhar, faz
            o mesmo com <code>modelo_json(i, tentativa=2)</code>.
          </li>
        </ul>
        <p>
          Crie <strong><code>falhas</code></strong>, um dicionário com a fração de <code>None</code> para <code>i</code> de 0 a
          <code>N</code> − 1, sem arredondar. As chaves são <code>'estrito'</code>, <code>'tolerante'</code>,
          <code>'tolerante + 1 retentativa'</code> e <code>'saída estruturada nativa'</code>. Na última, o provedor impõe o
          formato: leia <code>modelo_json(i, nativo=True)</code> com o estrito.
        </p>
      `,
      ...continuar(
        'N = 2000',
        py`
          def parse_estrito(texto):
              try:
                  return json.loads(texto)
              except ValueError:
                  return None

          def parse_tolerante(texto):
              recorte = re.search(r'\{.*\}', texto, re.DOTALL)
              return parse_estrito(recorte.group()) if recorte else None

          def com_retentativa(i):
              lido = parse_tolerante(modelo_json(i))
              return lido if lido is not None else parse_tolerante(modelo_json(i, tentativa=2))

          leitores = {
              'estrito': lambda i: parse_estrito(modelo_json(i)),
              'tolerante': lambda i: parse_tolerante(modelo_json(i)),
              'tolerante + 1 retentativa': com_retentativa,
              'saída estruturada nativa': lambda i: parse_estrito(modelo_json(i, nativo=True)),
          }
          falhas = {nome: sum(ler(i) is None for i in range(N)) / N for nome, ler in leitores.items()}
          print(falhas)
        `,
      ),
      dica: "json.loads levanta um ValueError quando falha. texto.find('{') e texto.rfind('}') acham as pontas do recorte, e dão -1 quando não acham.",
      verificacao: py`
        ${REF}
        _checar('o estrito falha muito', lambda: falhas['estrito'] > 0.15)
        _checar('o tolerante resolve as cercas e as frases', lambda: falhas['tolerante'] < 0.05)
        _checar('a retentativa quase zera', lambda: falhas['tolerante + 1 retentativa'] < 0.005)
        _checar('a nativa não falha', lambda: falhas['saída estruturada nativa'] == 0)
        _checar('o tolerante vai até a última chave, mesmo em outra linha, e dá None num texto sem chaves',
                lambda: parse_tolerante('Veja: {"a": {"b": 1},\n"c": 2}.') == {'a': {'b': 1}, 'c': 2}
                and parse_tolerante('não sei') is None)
        _checar('com_retentativa devolve o dicionário lido, de primeira ou na segunda tentativa',
                lambda: all(com_retentativa(i) == (parse_tolerante(modelo_json(i)) or parse_tolerante(modelo_json(i, tentativa=2)))
                            for i in range(200)))
        _checar('falhas confere',
                lambda: all(_perto(100 * falhas[nome], taxa, 0.03) for nome, taxa in ${emPython(medidas.falhas)}.items()))
      `,
    },
    {
      titulo: 'As chamadas que a abstração esconde',
      enunciado: html`
        <p>
          Uma cadeia de RAG avançado reescreve a pergunta, busca, reordena os trechos e responde. Quem a usa vê um
          <code>invoke</code>. Por baixo, cada chamada ao modelo aumenta <code>USO['chamadas']</code> e
          <code>USO['tokens']</code>. Quantas são, e de quem? Crie:
        </p>
        <ul>
          <li>
            <strong><code>Rastreado(interno, nome, log)</code></strong>: um Runnable que faz o papel de um <em>callback</em> do
            LangChain. O <code>invoke</code> roda <code>interno</code>, uma função ou um Runnable, e devolve o resultado dele.
            O quanto <code>USO</code> cresceu nesse meio-tempo é somado a <code>log[nome]</code>, que começa como
            <code>{'chamadas': 0, 'tokens': 0}</code>. O <code>log</code> é um dicionário comum, vazio no início;
          </li>
          <li>
            <strong><code>cadeia_avancada</code></strong>: <code>reescrever_consulta</code>, <code>buscar_varias</code>,
            <code>reordenar</code> e <code>responder</code>, nessa ordem, rastreadas num mesmo log com os nomes
            <code>'reescrever'</code>, <code>'buscar'</code>, <code>'reordenar'</code> e <code>'responder'</code>.
          </li>
        </ul>
        <p>
          Rode a cadeia nas 50 primeiras perguntas de <code>gerar_perguntas(200)</code> que não contêm <code>'pedido'</code>.
          Do log, tire <strong><code>chamadas_por_pergunta</code></strong>, a média de chamadas ao modelo, e
          <strong><code>parte_tokens</code></strong>, um dicionário do nome de cada etapa para a sua fração dos tokens.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        class Rastreado(Runnable):
            def __init__(self, interno, nome, log):
                self.interno, self.nome, self.log = como_runnable(interno), nome, log

            def invoke(self, x):
                antes = dict(USO)
                saida = self.interno.invoke(x)
                conta = self.log.setdefault(self.nome, {'chamadas': 0, 'tokens': 0})
                for medida in conta:
                    conta[medida] += USO[medida] - antes[medida]
                return saida

        LOG = {}
        cadeia_avancada = (Rastreado(reescrever_consulta, 'reescrever', LOG)
                           | Rastreado(buscar_varias, 'buscar', LOG)
                           | Rastreado(reordenar, 'reordenar', LOG)
                           | Rastreado(responder, 'responder', LOG))

        perguntas = [p for p in gerar_perguntas(200) if 'pedido' not in p][:50]
        cadeia_avancada.batch(perguntas)

        chamadas_por_pergunta = sum(conta['chamadas'] for conta in LOG.values()) / len(perguntas)
        total = sum(conta['tokens'] for conta in LOG.values())
        parte_tokens = {nome: conta['tokens'] / total for nome, conta in LOG.items()}
        print(LOG)
        print('chamadas por pergunta:', chamadas_por_pergunta)
        print('parte dos tokens:', parte_tokens)
      `,
      dica: "Tire uma cópia, dict(USO), antes de rodar o interno. Embrulhe reescrever_consulta, buscar_varias, reordenar e responder, e passe ao batch [p for p in gerar_perguntas(200) if 'pedido' not in p][:50].",
      verificacao: py`
        ${REF}
        _checar('6 chamadas por pergunta, não 1', lambda: chamadas_por_pergunta == 6)
        _checar('a resposta é menos da metade dos tokens', lambda: parte_tokens['responder'] < 0.5)
        _checar('a busca não gasta modelo', lambda: parte_tokens['buscar'] == 0)

        def _rastreia(interno):
            log = {}
            saidas = Rastreado(interno, 'teste', log).batch([[1, 2, 3], [4]])
            return saidas == [[1, 2], [4]] and log == {'teste': {'chamadas': 4, 'tokens': 2400}}
        _checar('Rastreado devolve o resultado de uma função ou de um Runnable e acumula só o gasto dele',
                lambda: _rastreia(reordenar) and _rastreia(Rastreado(reordenar, 'dentro', {})))
        _rastro = ${emPython(medidas.rastro)}
        _total = sum(gasto['tokens'] for gasto in _rastro.values())
        _checar('parte_tokens confere',
                lambda: all(_perto(parte_tokens[nome], gasto['tokens'] / _total, 0.002) for nome, gasto in _rastro.items()))
        _checar('cadeia_avancada vai da pergunta à resposta',
                lambda: cadeia_avancada.invoke('frete grátis?') == 'resposta com os trechos [3, 4]')
      `,
    },
  ],
});
