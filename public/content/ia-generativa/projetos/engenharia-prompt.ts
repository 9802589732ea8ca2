/*
 * Builds a staged Python exercise in which a student improves a classification prompt by measuring
 * each version on 300 labelled complaints. SETUP supplies the data generator and a seeded
 * simulated model, so the same text, prompt and seed give the same answer on every run. The stages
 * run on shared Python names, and each one reads variables that earlier ones created. In the
 * checks, GABARITO recomputes the expected answers through the underscored aliases rather than
 * from the student's variables. The figures in medidas and those quoted in the hints are literals,
 * so a change to the draws, prompts or prices must be carried to them by hand.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { codigo, html, py } from '../../texto';

/** O que o artigo e as questões citam do projeto. */
export const medidas = {
  foraDoFormato: 0.273,
  acuracia: { v1: 0.47, normalizada: 0.607, v2: 0.637, v3: 0.717, v4: 0.843, v5: 0.663, maioria: 0.91 },
  intervaloDaV4: [0.798, 0.88],
  v3ContraV4: { soPrimeira: 24, soSegunda: 62, p: 0.0001 },
  pDeV2ContraV3: { com300: 0.034, com60: 0.44 },
  pDeNormalizadaContraV2: 0.48,
  cincoExecucoes: { menor: 0.797, maior: 0.857, media: 0.834, instaveis: 0.46 },
  dificeis: { itens: 77, errosDaMaioria: 27, entreOsErros: 23 },
  cobranca: { naV5: 0.45, real: 0.28 },
  /** O menor e o maior recall das três outras categorias. */
  outrasCategorias: { v4: [0.84, 0.9], v5: [0.55, 0.66] },
  custoMensal: { v1: 76.5, v3: 99, v4: 147, maioria: 735 },
  porMilAcertos: { v1: 1.63, v3: 1.38, v4: 1.74, maioria: 8.08 },
} as const;

/**
 * One generator is shared, but it is reseeded before each use, so call order never affects an
 * answer. The #i prefix keeps repeated phrases distinct, giving each item its own difficulty. An
 * easy v4 item has p = 0.70 + 0.10 + 0.12 = 0.92, shifted by up to 0.25 either way; a hard one
 * starts from 0.62. Seeds hash bool values and sorted examples, so a missing formato equals False
 * and example order is irrelevant, while duplicates change the key. Adding or reordering draws
 * alters every later result. The underscored copies survive a student rebinding or changing the
 * public names.
 */
const SETUP = py`
  import zlib

  import numpy as np

  CLASSES = ['cobranca', 'entrega', 'produto', 'atendimento']
  _CLASSES = list(CLASSES)
  _TRECHOS = {
      'cobranca': ['fui cobrado duas vezes', 'o valor da fatura veio errado',
                   'cobraram uma taxa que eu nao contratei', 'o estorno nao caiu'],
      'entrega': ['o pedido nao chegou', 'a entrega atrasou uma semana',
                  'o rastreio parou de atualizar', 'entregaram no endereco errado'],
      'produto': ['o produto veio quebrado', 'a peca nao encaixa',
                  'a cor e diferente da foto', 'parou de funcionar em dois dias'],
      'atendimento': ['ninguem responde no chat', 'o atendente foi grosseiro',
                      'fiquei uma hora na espera', 'prometeram retorno e nao ligaram'],
  }
  _CONFUSAO = {'cobranca': 'atendimento', 'entrega': 'produto',
               'produto': 'entrega', 'atendimento': 'cobranca'}

  def gerar_golden(semente=0, n=300):
      """Reclamações rotuladas. As difíceis emendam uma segunda queixa, de outra categoria."""
      r = np.random.RandomState(semente)
      itens = []
      for i in range(n):
          rotulo = _CLASSES[r.randint(4)]
          texto = _TRECHOS[rotulo][r.randint(4)]
          dificil = bool(r.rand() < 0.3)
          if dificil:
              texto += ' e tambem ' + _TRECHOS[_CONFUSAO[rotulo]][r.randint(4)]
          itens.append({'id': i, 'texto': f'#{i} {texto}', 'rotulo': rotulo, 'dificil': dificil})
      return itens

  # Trocar a semente de um gerador dá os mesmos sorteios que criar outro, e custa muito menos.
  _sorteio = np.random.RandomState(0)

  def llm_classificar(texto, prompt, semente=0):
      """Um modelo simulado. O prompt é um dicionário com formato, definicoes e exemplos, todos opcionais."""
      formato = bool(prompt.get('formato'))
      definicoes = bool(prompt.get('definicoes'))
      exemplos = sorted(str(e) for e in prompt.get('exemplos') or [])
      primeira, dificil, _ = texto.partition(' e tambem ')
      certa = next((c for c in _CLASSES if any(t in primeira for t in _TRECHOS[c])), None)
      if certa is None:
          raise ValueError('o modelo simulado só entende os textos do golden set')

      # A dificuldade própria do item depende só do texto: é a mesma com todo prompt e toda semente.
      _sorteio.seed(zlib.crc32(texto.encode()))
      p = (0.70 + 0.10 * definicoes + 0.03 * min(len(set(exemplos)), 4)
           - 0.30 * bool(dificil) + 0.50 * (_sorteio.rand() - 0.5))

      _sorteio.seed(zlib.crc32(f'{texto}|{semente}|{formato}{definicoes}{exemplos}'.encode()))
      if len(set(exemplos)) == 1 and _sorteio.rand() < 0.20:
          resposta = exemplos[0]
      elif _sorteio.rand() < p:
          resposta = certa
      elif _sorteio.rand() < 0.7:
          resposta = _CONFUSAO[certa]
      else:
          resposta = _CLASSES[_sorteio.randint(4)]

      if formato:
          return resposta
      forma = _sorteio.rand()
      if forma < 0.15:
          return f'Categoria: {resposta.capitalize()}.'
      if forma < 0.25:
          return f'A reclamação é sobre {resposta}, pelo que entendi.'
      if forma < 0.30:
          return 'Não tenho certeza, pode ser mais de uma categoria.'
      return resposta

  _gerar_golden, _llm = gerar_golden, llm_classificar
`;

/** O golden set e as respostas refeitos à parte, para conferir o trabalho do estudante. */
const GABARITO = py`
  ${REF}
  _golden = _gerar_golden()
  _rotulos = np.array([item['rotulo'] for item in _golden])
  _v2 = {'formato': True}
  _v3 = {**_v2, 'definicoes': True}
  _v4 = {**_v3, 'exemplos': _CLASSES}
  _v5 = {**_v3, 'exemplos': ['cobranca'] * 4}
  _responder = lambda prompt, semente=0: np.array(
      [_llm(item['texto'], prompt, semente) for item in _golden])
  _acuracia = lambda prompt, semente=0: np.mean(_responder(prompt, semente) == _rotulos)
`;

/**
 * Goes into both the skeleton and the solution of the third stage, and later stages look up v3, v4
 * and v5 by these keys. GABARITO holds its own copies as _v2 to _v5; both must stay equal in
 * content, because the prompt is part of the hash that seeds each answer and the checks compare
 * item by item. Repeating cobranca four times leaves one distinct example, so v5 gains 0.03
 * instead of v4's 0.12 and triggers the branch that returns that example outright 20% of the time.
 * custo_mensal counts list length, so v5 would still pay for four examples, 160 tokens.
 */
const VERSOES_DO_PROJETO = py`
  VERSOES = {
      'v2': {'formato': True},
      'v3': {'formato': True, 'definicoes': True},
      'v4': {'formato': True, 'definicoes': True, 'exemplos': list(CLASSES)},
      'v5': {'formato': True, 'definicoes': True, 'exemplos': ['cobranca'] * 4},
  }
`;

/**
 * Prices are dollars per single token, so costs need no further scaling. For v3, input is 150 + 30
 * + 15 + 120 = 315 tokens and output 3, giving 0.000945 + 0.000045 = 0.00099 per call and 99
 * dollars over 100,000 calls. Four examples add 160 input tokens, which takes v4 to 147, and five
 * calls to 735. The last stage's check repeats these totals and rates as literals, and its custo /
 * (100 * acc) matches the cost per thousand correct answers only while VOLUME is 100,000, so
 * changing a value here means updating that check, the hint and medidas too.
 */
const PRECOS = py`
  VOLUME = 100_000
  P_ENT = 3 / 1_000_000
  P_SAI = 15 / 1_000_000
`;

/**
 * Stage order matters: respostas, filled from seed 0 to 4, later decides ties in the vote, since
 * both Counter and the check's max keep the first answer seen. Most accuracy checks pass 1e-3,
 * finer than the 1/300 = 0.0033 that a single item moves, so one wrong answer shows. McNemar's
 * counts tie back to accuracy: 62 items only v4 got right minus 24 only v3 did is 38, or 0.127 of
 * 300, the gap between 0.843 and 0.717. With no disagreements mcnemar returns 1.0 without running
 * the test. Recall filters by label, so its denominator is the class's true size.
 */
export default montarProjeto({
  prefixo: 'ppr',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Um golden set e a primeira versão',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma equipe quer separar as reclamações dos clientes nas quatro categorias de
          <code>CLASSES</code>: cobranca, entrega, produto e atendimento. Você vai melhorar o prompt medindo cada versão
          num golden set, 300 reclamações já rotuladas. O modelo é simulado: as taxas de acerto foram postas por nós, e o
          que vale para um modelo de verdade é o jeito de medir.
        </p>
        <p>
          <strong>Esta etapa:</strong> <code>llm_classificar(texto, prompt, semente=0)</code> devolve a resposta do modelo.
          Aqui o prompt é um dicionário que diz o que ele contém. A v1, <code>{'formato': False}</code>, só descreve a
          tarefa. Crie:
        </p>
        <ul>
          <li>
            <strong><code>respostas_v1</code></strong>: a lista das respostas da v1 ao <code>texto</code> de cada item, na
            ordem de <code>golden</code>, com a semente 0;
          </li>
          <li><strong><code>acc_v1</code></strong>: a fração (de 0 a 1) das respostas exatamente iguais ao rótulo;</li>
          <li>
            <strong><code>invalidas_v1</code></strong>: a fração das que não são exatamente uma das <code>CLASSES</code>.
          </li>
        </ul>
        <p>Não arredonde os resultados, nem aqui nem nas próximas etapas. Imprima três respostas inválidas para ver como são.</p>
      `,
      ...continuar(
        py`
          golden = gerar_golden()
          rotulos = [item['rotulo'] for item in golden]
          print(golden[0])
        `,
        py`
          respostas_v1 = [llm_classificar(item['texto'], {'formato': False}) for item in golden]
          acc_v1 = np.mean([r == y for r, y in zip(respostas_v1, rotulos)])
          fora = [r for r in respostas_v1 if r not in CLASSES]
          invalidas_v1 = len(fora) / len(golden)
          print(f'v1: acurácia {acc_v1:.1%}; respostas fora do formato {invalidas_v1:.1%}')
          print('exemplos fora do formato:', fora[:3])
        `,
      ),
      dica: 'zip(respostas_v1, rotulos) junta cada resposta ao seu rótulo. A média de uma lista de True e False é a fração de True.',
      verificacao: py`
        ${GABARITO}
        _v1 = _responder({'formato': False})
        _checar('300 respostas', lambda: len(respostas_v1) == 300)
        _checar('cerca de 30% fora do formato', lambda: 0.2 < invalidas_v1 < 0.4)
        _checar('a acurácia fica abaixo de 55%', lambda: acc_v1 < 0.55)
        _checar('respostas_v1 confere', lambda: list(respostas_v1) == list(_v1))
        _checar('acc_v1 e invalidas_v1 conferem',
                lambda: _perto(acc_v1, np.mean(_v1 == _rotulos), 1e-3)
                and _perto(invalidas_v1, 1 - np.isin(_v1, _CLASSES).mean(), 1e-3))
      `,
    },
    {
      titulo: 'Consertar no código ou no prompt?',
      enunciado: html`
        <p>
          "Categoria: Cobranca." pode estar certa e ainda assim contar como erro. Há dois consertos: limpar a resposta no
          código ou pedir o formato no prompt. Meça os dois. Crie:
        </p>
        <ul>
          <li>
            <strong><code>normalizar(resposta)</code></strong>: passa a resposta para minúsculas e procura nela cada uma das
            <code>CLASSES</code>. Se exatamente uma aparece, devolve essa categoria. Se nenhuma ou várias aparecem, devolve
            <code>None</code>;
          </li>
          <li>
            <strong><code>acc_v1_normalizada</code></strong>: a acurácia das 300 <code>respostas_v1</code> depois de
            normalizadas. <code>None</code> conta como erro;
          </li>
          <li>
            <strong><code>acc_v2</code></strong>: a acurácia com o prompt <code>{'formato': True}</code> e a semente 0.
          </li>
        </ul>
      `,
      esqueleto: py`
        def normalizar(resposta):
            pass
      `,
      codigo: py`
        def normalizar(resposta):
            achadas = [c for c in CLASSES if c in resposta.lower()]
            return achadas[0] if len(achadas) == 1 else None

        acc_v1_normalizada = np.mean([normalizar(r) == y for r, y in zip(respostas_v1, rotulos)])
        acc_v2 = np.mean([llm_classificar(item['texto'], {'formato': True}) == item['rotulo']
                          for item in golden])
        print(f'v1 crua {acc_v1:.1%}; v1 normalizada {acc_v1_normalizada:.1%}; '
              f'v2 (pede o formato) {acc_v2:.1%}')
      `,
      dica: 'Monte a lista das categorias c para as quais c in resposta.lower() é verdade e olhe o tamanho dela.',
      verificacao: py`
        ${GABARITO}
        _checar('normalizar entende os formatos',
                lambda: normalizar('Categoria: Cobranca.') == 'cobranca'
                and normalizar('A reclamação é sobre entrega, pelo que entendi.') == 'entrega'
                and normalizar('Não tenho certeza') is None)
        _checar('normalizar recupera boa parte', lambda: acc_v1_normalizada > _acuracia({}) + 0.1)
        _checar('pedir o formato no prompt rende mais que consertar depois',
                lambda: acc_v2 > acc_v1_normalizada)
        _checar('uma resposta com duas categorias vira None',
                lambda: normalizar('Pode ser entrega ou produto.') is None)
        _checar('acc_v1_normalizada e acc_v2 conferem',
                lambda: _perto(acc_v2, _acuracia(_v2), 1e-3)
                and _perto(acc_v1_normalizada, np.mean(
                    [y in r.lower() for r, y in zip(_responder({}), _rotulos)]), 1e-3))
      `,
    },
    {
      titulo: 'Quatro versões, com intervalo',
      enunciado: html`
        <p>
          <code>VERSOES</code> traz quatro prompts. A v3 define as categorias, a v4 acrescenta um exemplo de cada uma, e a v5
          usa quatro exemplos de cobrança. Com 300 itens, cada acurácia tem uma margem. O intervalo de Wilson a calcula,
          para k acertos em n e p = k/n:
        </p>
        <div class="formula">
          centro = (p + z²/(2n)) / (1 + z²/n)<br><br>margem = z·√(p·(1 − p)/n + z²/(4n²))<br>/ (1 + z²/n)
        </div>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>avaliar(prompt, semente=0)</code></strong>: a lista dos 300 acertos (<code>True</code> ou
            <code>False</code>), na ordem de <code>golden</code>;
          </li>
          <li><strong><code>wilson(k, n, z=1.96)</code></strong>: a tupla (centro − margem, centro + margem);</li>
          <li><strong><code>acertos</code></strong>: um dicionário do nome da versão para a sua lista, com a semente 0;</li>
          <li>
            <strong><code>resultado</code></strong>: um dicionário do nome da versão para a tupla (acurácia, limite
            inferior, limite superior).
          </li>
        </ul>
      `,
      esqueleto: py`
        ${VERSOES_DO_PROJETO}

        def avaliar(prompt, semente=0):
            pass

        def wilson(k, n, z=1.96):
            pass
      `,
      codigo: py`
        ${VERSOES_DO_PROJETO}

        def avaliar(prompt, semente=0):
            return [llm_classificar(item['texto'], prompt, semente) == item['rotulo'] for item in golden]

        def wilson(k, n, z=1.96):
            p = k / n
            centro = (p + z**2 / (2 * n)) / (1 + z**2 / n)
            margem = z * np.sqrt(p * (1 - p) / n + z**2 / (4 * n**2)) / (1 + z**2 / n)
            return centro - margem, centro + margem

        acertos = {v: avaliar(prompt) for v, prompt in VERSOES.items()}
        resultado = {v: (np.mean(a), *wilson(sum(a), len(a))) for v, a in acertos.items()}
        for v, (acc, lo, hi) in resultado.items():
            print(f'{v}: {acc:.1%} (IC de 95%: {lo:.1%} a {hi:.1%})')
      `,
      dica: 'wilson recebe a contagem de acertos, sum(lista), e não a acurácia. Para conferir: wilson(255, 300) vai de 0,805 a 0,886.',
      verificacao: py`
        ${GABARITO}
        _certos = {v: _responder(p) == _rotulos for v, p in dict(v2=_v2, v3=_v3, v4=_v4, v5=_v5).items()}
        _checar('wilson de 255 em 300', lambda: _perto(wilson(255, 300)[0], 0.8051, 1e-3))
        _checar('definições e exemplos ajudam',
                lambda: resultado['v2'][0] < resultado['v3'][0] < resultado['v4'][0])
        _checar('exemplos todos da mesma classe pioram', lambda: resultado['v5'][0] < resultado['v3'][0])
        _checar('com 300 itens, os intervalos têm uns ±4 pontos',
                lambda: 0.06 < resultado['v4'][2] - resultado['v4'][1] < 0.11)
        _checar('wilson confere numa amostra pequena, 9 em 10',
                lambda: np.allclose(wilson(9, 10), (0.5958, 0.9821), atol=1e-3))
        _checar('avaliar usa a semente que recebe',
                lambda: list(avaliar(_v4, 1)) == list(_responder(_v4, 1) == _rotulos))
        _checar('acertos e resultado conferem',
                lambda: all(list(acertos[v]) == list(a)
                            and np.allclose(resultado[v], (a.mean(), *wilson(int(a.sum()), 300)), atol=1e-3)
                            for v, a in _certos.items()))
      `,
    },
    {
      titulo: 'A v4 é melhor que a v3 de verdade?',
      enunciado: html`
        <p>
          As versões responderam aos mesmos itens. Onde as duas acertam, ou as duas erram, nada as distingue. O teste de
          McNemar olha só os desacordos: se as versões fossem igualmente boas, cada desacordo seria um cara ou coroa. Crie:
        </p>
        <ul>
          <li>
            <strong><code>mcnemar(a1, a2)</code></strong>: recebe duas listas de acertos e devolve (b, c, p). b conta os
            itens que só a primeira acertou; c, os que só a segunda acertou; p é o p-valor bilateral de
            <code>stats.binomtest(b, b + c, 0.5)</code>, ou 1 se não há desacordo;
          </li>
          <li>
            <strong><code>b</code></strong>, <strong><code>c</code></strong> e <strong><code>p_mcnemar</code></strong>: o
            resultado da v3 (primeira) contra a v4 (segunda);
          </li>
          <li><strong><code>p_v2_v3</code></strong>: o p-valor da v2 contra a v3;</li>
          <li><strong><code>p_60</code></strong>: o mesmo, só com os 60 primeiros itens.</li>
        </ul>
      `,
      esqueleto: py`
        from scipy import stats

        def mcnemar(a1, a2):
            pass
      `,
      codigo: py`
        from scipy import stats

        def mcnemar(a1, a2):
            b = sum(x and not y for x, y in zip(a1, a2))
            c = sum(y and not x for x, y in zip(a1, a2))
            p = stats.binomtest(b, b + c, 0.5).pvalue if b + c else 1.0
            return b, c, p

        b, c, p_mcnemar = mcnemar(acertos['v3'], acertos['v4'])
        p_v2_v3 = mcnemar(acertos['v2'], acertos['v3'])[2]
        p_60 = mcnemar(acertos['v2'][:60], acertos['v3'][:60])[2]
        print(f'v3 x v4: {b} itens só a v3 acertou, {c} só a v4; p = {p_mcnemar:.4f}')
        print(f'v2 x v3: p = {p_v2_v3:.4f}; a mesma comparação com só 60 itens: p = {p_60:.3f}')
      `,
      dica: 'Percorra zip(a1, a2) e conte os pares em que x and not y. O p-valor está no atributo pvalue do que binomtest devolve.',
      verificacao: py`
        ${GABARITO}
        from scipy.stats import binomtest as _binomtest
        _a2, _a3, _a4 = (_responder(p) == _rotulos for p in (_v2, _v3, _v4))
        _p = lambda x, y: _binomtest(int((x & ~y).sum()), int((x != y).sum())).pvalue
        _checar('b e c contam os desacordos', lambda: b + c == (_a3 != _a4).sum())
        _checar('com 300 itens, a v4 vence com folga', lambda: p_mcnemar < 0.01 and c > b)
        _checar('v2 x v3 é significativa com 300 itens e inconclusiva com 60',
                lambda: p_v2_v3 < 0.05 < p_60)
        _checar('b e os três p-valores conferem',
                lambda: b == (_a3 & ~_a4).sum() and _perto(p_mcnemar, _p(_a3, _a4), 1e-6)
                and _perto(p_v2_v3, _p(_a2, _a3), 1e-3) and _perto(p_60, _p(_a2[:60], _a3[:60]), 5e-3))
        _checar('mcnemar confere quando não há desacordo',
                lambda: tuple(mcnemar([True, False], [True, False])) == (0, 0, 1))
      `,
    },
    {
      titulo: 'A mesma versão, cinco vezes',
      enunciado: html`
        <p>
          Um modelo sorteia a resposta, e a mesma chamada pode dar outro resultado amanhã. O dicionário
          <code>respostas</code> guarda cinco execuções da v4, uma por semente. O prompt e os itens são os mesmos. Crie:
        </p>
        <ul>
          <li><strong><code>accs_v4</code></strong>: a lista das cinco acurácias, da semente 0 à 4;</li>
          <li><strong><code>amplitude</code></strong>: a maior menos a menor;</li>
          <li>
            <strong><code>instaveis</code></strong>: a fração dos 300 itens cujas cinco respostas não são todas iguais.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          respostas = {s: [llm_classificar(item['texto'], VERSOES['v4'], s) for item in golden]
                       for s in range(5)}
        `,
        py`
          accs_v4 = [np.mean([r == y for r, y in zip(respostas[s], rotulos)]) for s in range(5)]
          amplitude = max(accs_v4) - min(accs_v4)
          instaveis = np.mean([len(set(cinco)) > 1 for cinco in zip(*respostas.values())])
          print('acurácia da v4 em 5 execuções:', [f'{a:.1%}' for a in accs_v4], f'| amplitude {amplitude:.1%}')
          print(f'{instaveis:.0%} dos itens mudam de resposta entre execuções')
        `,
      ),
      dica: 'zip(*respostas.values()) entrega as cinco respostas de cada item. Se o set delas tem mais de um elemento, o item é instável.',
      verificacao: py`
        ${GABARITO}
        _cinco = np.array([_responder(_v4, s) for s in range(5)])
        _accs = (_cinco == _rotulos).mean(axis=1)
        _checar('5 execuções', lambda: len(accs_v4) == 5)
        _checar('a acurácia varia uns 2 pontos ou mais', lambda: amplitude >= 0.015)
        _checar('mais de 15% dos itens mudam de resposta', lambda: instaveis > 0.15)
        _checar('accs_v4 e amplitude conferem',
                lambda: np.allclose(accs_v4, _accs, atol=1e-3) and _perto(amplitude, np.ptp(_accs), 1e-3))
        _checar('instaveis confere',
                lambda: _perto(instaveis, (_cinco != _cinco[0]).any(axis=0).mean(), 1e-3))
      `,
    },
    {
      titulo: 'Votar por maioria',
      enunciado: html`
        <p>Se as respostas variam, dá para perguntar cinco vezes e ficar com a mais votada. Quanto isso rende? Crie:</p>
        <ul>
          <li>
            <strong><code>votada</code></strong>: a lista com a resposta mais comum de cada item, entre as cinco de
            <code>respostas</code>. No empate, vale a que aparece primeiro, da semente 0 à 4, como faz
            <code>Counter(...).most_common(1)</code>;
          </li>
          <li><strong><code>acc_maioria</code></strong>: a acurácia de <code>votada</code>;</li>
          <li>
            <strong><code>ganho_por_custo</code></strong>: os pontos ganhos por chamada extra, 100 ×
            (<code>acc_maioria</code> − média de <code>accs_v4</code>) / 4.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from collections import Counter
        `,
        py`
          votada = [Counter(cinco).most_common(1)[0][0] for cinco in zip(*respostas.values())]
          acc_maioria = np.mean([r == y for r, y in zip(votada, rotulos)])
          ganho_por_custo = 100 * (acc_maioria - np.mean(accs_v4)) / 4
          print(f'uma execução: {np.mean(accs_v4):.1%}; maioria de 5: {acc_maioria:.1%}')
          print(f'{ganho_por_custo:.1f} ponto por chamada extra')
        `,
      ),
      dica: 'most_common(1) devolve uma lista com um par (resposta, votos). A resposta está em [0][0].',
      verificacao: py`
        ${GABARITO}
        _cinco = np.array([_responder(_v4, s) for s in range(5)])
        _votada = [max(votos, key=votos.count) for votos in _cinco.T.tolist()]
        _maioria = np.mean(np.array(_votada) == _rotulos)
        _checar('a maioria acerta mais que qualquer execução isolada', lambda: acc_maioria > max(accs_v4))
        _checar('o ganho é de alguns pontos, não de dezenas',
                lambda: 0.02 < acc_maioria - np.mean(accs_v4) < 0.15)
        _checar('votada e acc_maioria conferem',
                lambda: list(votada) == _votada and _perto(acc_maioria, _maioria, 1e-3))
        _checar('ganho_por_custo confere',
                lambda: _perto(ganho_por_custo, 25 * (_maioria - np.mean(_cinco == _rotulos)), 0.02))
      `,
    },
    {
      titulo: 'O viés que os exemplos ensinam',
      enunciado: html`
        <p>
          A v5 tem tantos exemplos quanto a v4 e acerta bem menos. A acurácia não diz por quê. Olhe o que ela responde, com a
          semente 0. Crie:
        </p>
        <ul>
          <li><strong><code>frac_cobranca</code></strong>: a fração das respostas da v5 que são <code>'cobranca'</code>;</li>
          <li><strong><code>frac_real</code></strong>: a fração dos rótulos que são <code>'cobranca'</code>;</li>
          <li>
            <strong><code>recall_por_classe</code></strong>: para a v4 (<code>respostas[0]</code>) e para a v5, a fração dos
            itens de cada categoria que receberam a resposta certa. É um dicionário de dicionários:
          </li>
        </ul>
        ${codigo("{'v4': {'cobranca': ..., 'entrega': ..., ...},\n 'v5': {'cobranca': ..., 'entrega': ..., ...}}")}
      `,
      esqueleto: '',
      codigo: py`
        respostas_v5 = [llm_classificar(item['texto'], VERSOES['v5']) for item in golden]
        frac_cobranca = respostas_v5.count('cobranca') / len(golden)
        frac_real = rotulos.count('cobranca') / len(golden)
        recall_por_classe = {
            v: {classe: np.mean([r == y for r, y in zip(lista, rotulos) if y == classe])
                for classe in CLASSES}
            for v, lista in [('v4', respostas[0]), ('v5', respostas_v5)]
        }
        print(f'a v5 responde cobranca em {frac_cobranca:.0%} dos itens; a fração real é {frac_real:.0%}')
        for v, recalls in recall_por_classe.items():
            print(v, {classe: f'{r:.0%}' for classe, r in recalls.items()})
      `,
      dica: 'Para o recall de uma categoria, fique só com os itens cujo rótulo é ela. Filtrar pela resposta daria a precisão.',
      verificacao: py`
        ${GABARITO}
        _ditas = {'v4': _responder(_v4), 'v5': _responder(_v5)}
        _checar('a v5 exagera a classe dos exemplos', lambda: frac_cobranca > frac_real + 0.1)
        _checar('e piora as outras classes',
                lambda: all(recall_por_classe['v5'][k] < recall_por_classe['v4'][k] for k in _CLASSES[1:]))
        _checar('frac_cobranca e frac_real conferem',
                lambda: _perto(frac_cobranca, np.mean(_ditas['v5'] == 'cobranca'), 1e-3)
                and _perto(frac_real, np.mean(_rotulos == 'cobranca'), 1e-3))
        _checar('recall_por_classe confere',
                lambda: all(_perto(recall_por_classe[v][k], np.mean(r[_rotulos == k] == k), 1e-3)
                            for v, r in _ditas.items() for k in _CLASSES))
      `,
    },
    {
      titulo: 'Quanto custa cada acerto',
      enunciado: html`
        <p>
          São <code>VOLUME</code> reclamações por mês, e cada token tem preço: <code>P_ENT</code> na entrada e
          <code>P_SAI</code> na saída, em dólares. A entrada de uma chamada tem 150 tokens de instrução e 30 da reclamação,
          mais 15 se pede o formato, 120 se traz as definições e 40 por exemplo. A saída tem 3 tokens com o formato e 15 sem
          ele. Crie:
        </p>
        <ul>
          <li>
            <strong><code>custo_mensal(prompt, chamadas=1)</code></strong>: o custo do mês, com esse número de chamadas por
            reclamação. Nem todo prompt tem as três chaves;
          </li>
          <li>
            <strong><code>tabela</code></strong>: um dicionário do nome para a tupla (acurácia, custo mensal, custo por mil
            acertos). O último é custo / (<code>VOLUME</code> × acurácia) × 1000.
          </li>
        </ul>
        <p>
          Os nomes são <code>'v1'</code> (o prompt <code>{'formato': False}</code>, com <code>acc_v1</code>),
          <code>'v3'</code> e <code>'v4'</code> (com as acurácias de <code>resultado</code>) e
          <code>'v4 maioria de 5'</code> (cinco chamadas da v4, com <code>acc_maioria</code>). Qual você poria em produção, se
          cada erro custa R$ 5 de retrabalho?
        </p>
      `,
      esqueleto: py`
        ${PRECOS}

        def custo_mensal(prompt, chamadas=1):
            pass
      `,
      codigo: py`
        ${PRECOS}

        def custo_mensal(prompt, chamadas=1):
            formato = prompt.get('formato', False)
            entrada = (150 + 30 + 15 * formato + 120 * prompt.get('definicoes', False)
                       + 40 * len(prompt.get('exemplos', [])))
            saida = 3 if formato else 15
            return VOLUME * chamadas * (entrada * P_ENT + saida * P_SAI)

        tabela = {}
        for nome, prompt, acc, chamadas in [
            ('v1', {'formato': False}, acc_v1, 1),
            ('v3', VERSOES['v3'], resultado['v3'][0], 1),
            ('v4', VERSOES['v4'], resultado['v4'][0], 1),
            ('v4 maioria de 5', VERSOES['v4'], acc_maioria, 5),
        ]:
            custo = custo_mensal(prompt, chamadas)
            por_mil = custo / (VOLUME * acc) * 1000
            tabela[nome] = (acc, custo, por_mil)
            print(f'{nome:>16}: acurácia {acc:.1%}, US$ {custo:,.2f} por mês, US$ {por_mil:.3f} por mil acertos')
      `,
      dica: "prompt.get('exemplos', []) devolve uma lista vazia quando a chave falta. Para conferir: a v3 tem 315 tokens de entrada e custa US$ 99 por mês.",
      verificacao: py`
        ${REF}
        _linhas = {'v1': (acc_v1, 76.5), 'v3': (resultado['v3'][0], 99), 'v4': (resultado['v4'][0], 147),
                   'v4 maioria de 5': (acc_maioria, 735)}
        _checar('custo da v3 confere',
                lambda: _perto(custo_mensal({'formato': True, 'definicoes': True}), 100_000 * (315 * 3e-6 + 3 * 15e-6), 1e-9))
        _checar('a v3 tem o acerto mais barato; a v4 acerta mais, pagando mais por acerto',
                lambda: tabela['v3'][2] < min(tabela['v1'][2], tabela['v4'][2])
                and tabela['v4'][0] > tabela['v3'][0])
        _checar('a maioria de 5 custa 5 vezes a v4',
                lambda: _perto(tabela['v4 maioria de 5'][1], 5 * tabela['v4'][1]))
        _checar('tabela confere',
                lambda: all(np.allclose(tabela[nome], (acc, custo, custo / (100 * acc)), atol=5e-3)
                            for nome, (acc, custo) in _linhas.items()))
      `,
    },
  ],
});
