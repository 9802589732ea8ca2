/*
 * Holds an eight-stage Python exercise on getting structured data out of free text, plus the
 * measured rates it is checked against. The Python lives in template strings: a setup with a
 * simulated model, then a solution and checks for each stage. The figures in `medidas` are
 * interpolated into those checks, so the numbers quoted from this object and the ones demanded of
 * the learner come from one place. Later stages read names that earlier ones create (`respostas`,
 * `ok`, `tentativas`, `certos_esquema`, `res`), so their order matters. Changing the simulator or
 * a solution means measuring `medidas` again.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo cita do projeto. As taxas estão em porcentagem, arredondadas como as etapas as imprimem. */
export const medidas = {
  pedidos: 400,
  semJson: 31.8,
  validos: { texto: 54.2, json: 87.5, esquema: 100 },
  errosDoModoJson: { campos: 23, quantidade: 14, produto: 13 },
  certos: { texto: 41.5, json: 68.8, esquema: 76.2 },
  validosEmTres: 97.2,
  chamadas: 1.57,
  retentativasCertas: 75,
  vagos: 53,
  chutesComSaida: 13.2,
  certosComSaida: 89,
  errados: 41,
  pegos: 40,
  falsosAlarmes: 0,
  porCampo: { produto: 97.5, quantidade: 94.5, total: 96.5, urgente: 100 },
  custoPorMil: { texto: 4.62, esquema: 2.88 },
};

/**
 * The generator is seeded with the CRC-32 of text, mode, option, seed and attempt, so the order
 * and number of `rng` calls is part of the result: one extra draw shifts the later ones and the
 * rates in `medidas`. The gold record is found by the number in the text ('#12: quero...' gives
 * index 12) in `_GOLD`, filled once from the default seed, so orders generated with another seed
 * would meet the wrong record. Content errors are drawn before `esquema` returns, so that mode can
 * still be wrong. In `json`, a `falha` of 0.08 turns the quantity into a string.
 */
const SETUP = py`
  import json
  import zlib

  import numpy as np

  PRODUTOS = {'internet': 99.9, 'telefone': 49.9, 'tv': 79.9}
  _FRASE = {
      'internet': ['plano de internet', 'fibra', 'banda larga'],
      'telefone': ['linha de telefone', 'chip', 'telefone fixo'],
      'tv': ['pacote de tv', 'canais de tv', 'tv a cabo'],
  }
  _GOLD = []


  def _sortear_produto(rng):
      return list(PRODUTOS)[rng.randint(3)]


  def gerar_pedidos(semente=0, n=400):
      """Pedidos em texto livre, cada um com o gabarito dos quatro campos."""
      rng = np.random.RandomState(semente)
      pedidos = []
      for i in range(n):
          produto = _sortear_produto(rng)
          quantidade = int(rng.randint(1, 6))
          urgente = bool(rng.rand() < 0.3)
          vago = rng.rand() < 0.15
          frase = 'o servico' if vago else _FRASE[produto][rng.randint(3)]
          total = round(quantidade * PRODUTOS[produto], 2)
          pressa = ', e urgente' if urgente else ''
          valor = f'{total:.2f}'.replace('.', ',')
          pedidos.append({
              'texto': f'#{i}: quero {quantidade} {frase}{pressa}, total de R$ {valor}',
              'produto': 'nao_identificado' if vago else produto,
              'quantidade': quantidade,
              'urgente': urgente,
              'total': total,
          })
      return pedidos


  def llm_extrair(texto, modo='texto', permite_nao_identificado=False, semente=0, tentativa=1):
      """Um modelo simulado: parte do gabarito e sorteia defeitos. A mesma chamada dá sempre a mesma resposta."""
      chave = f'{texto}|{modo}|{permite_nao_identificado}|{semente}|{tentativa}'
      rng = np.random.RandomState(zlib.crc32(chave.encode()))
      if not _GOLD:
          _GOLD.extend(gerar_pedidos())
      numero = int(texto[1:texto.index(':')])
      if numero < len(_GOLD):
          certo = _GOLD[numero]
      else:
          certo = {'produto': 'internet', 'quantidade': 1, 'urgente': False, 'total': 0}

      # Erros de conteúdo, que acontecem em qualquer modo
      d = {campo: certo[campo] for campo in ('produto', 'quantidade', 'urgente', 'total')}
      if 'o servico' in texto:
          admite = permite_nao_identificado and rng.rand() < 0.85
          d['produto'] = 'nao_identificado' if admite else _sortear_produto(rng)
      elif rng.rand() < 0.04:
          d['produto'] = _sortear_produto(rng)
      if rng.rand() < 0.05:
          d['quantidade'] += 1
      if rng.rand() < 0.03:
          d['total'] = round(d['total'] * 10, 2)
      if modo == 'esquema':
          return json.dumps(d)

      # Erros de formato
      falha = rng.rand()
      if modo == 'json':
          if falha < 0.06:
              del d['urgente']
          elif falha < 0.10:
              d['quantidade'] = str(d['quantidade'])
          elif falha < 0.13:
              d['produto'] = d['produto'].upper()
          return json.dumps(d)

      limpo = json.dumps(d)
      if falha > (0.75 if tentativa == 1 else 0.35):
          return limpo
      cerca = 3 * chr(96)  # as três crases de um bloco de código
      return [
          f'Claro! Aqui está o JSON:\n{limpo}',
          f'{cerca}json\n{limpo}\n{cerca}',
          json.dumps({**d, 'urgente': 'sim' if d['urgente'] else 'nao'}),
          limpo[:-6],
          str({'produto': d['produto'], 'quantidade': d['quantidade']}),
      ][rng.randint(5)]
`;

/** A condição, em Python, de uma fração ser a porcentagem medida. Um pedido a mais ou a menos já passa da margem. */
const confere = (fracao: string, porcentagem: number) => `_perto(100 * ${fracao}, ${porcentagem}, 0.11)`;

/** O mesmo, para um dicionário de frações. */
const conferem = (nome: string, porcentagens: Record<string, number>) =>
  `all(_perto(100 * ${nome}[k], v, 0.11) for k, v in ${JSON.stringify(porcentagens)}.items())`;

/**
 * Percentages are checked within 0.11 points, while one order in 400 moves a rate by 0.25, so a
 * single miscounted order fails. The retry loop stores `t` and `passou` separately because three
 * calls may end in success or failure. `pares` drops products without a price, which `regra_total`
 * would otherwise look up in `PRODUTOS` and raise KeyError. Worked cost: the schema path is 1000 ×
 * (760 × 3 + 40 × 15) / 1,000,000 = 2.88, and 2.88 / 0.89 is about 3.24 per thousand correct; an
 * order with three text calls reads 2640 tokens and costs 0.00972.
 */
export default montarProjeto({
  prefixo: 'pse',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Achar o JSON na resposta',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma operadora recebe pedidos em texto livre e quer tirar deles quatro campos:
          <code>produto</code>, <code>quantidade</code>, <code>urgente</code> e <code>total</code>.
          <code>gerar_pedidos()</code> dá 400 dicionários, cada um com o <code>texto</code> do cliente e o gabarito desses
          campos. Quem extrai é <code>llm_extrair(texto, modo)</code>, um modelo simulado que devolve um texto. Ele tem três
          modos: <code>'texto'</code> (o prompt pede JSON), <code>'json'</code> (o modo JSON do provedor) e
          <code>'esquema'</code> (um esquema imposto). As taxas de erro dele foram escolhidas por nós; o que vale para um
          modelo de verdade é o jeito de medir.
        </p>
        <p><strong>Esta etapa:</strong> quantas respostas o seu código consegue ao menos ler? Crie:</p>
        <ul>
          <li>
            <strong><code>extrair_json(resposta)</code></strong>: lê como JSON o que vai da primeira <code>{</code> à última
            <code>}</code>, com as duas, e devolve o dicionário. Se não há o que recortar ou a leitura falha, devolve
            <code>None</code>;
          </li>
          <li>
            <strong><code>respostas</code></strong>: um dicionário do modo para a lista das 400 respostas, como o modelo as
            deu e na ordem dos pedidos;
          </li>
          <li>
            <strong><code>taxa_parse</code></strong>: um dicionário do modo para a fração das respostas que viram
            dicionário. Em todo o projeto, as frações vão de 0 a 1 e ficam sem arredondar.
          </li>
        </ul>
      `,
      esqueleto: py`
        pedidos = gerar_pedidos()
        MODOS = ['texto', 'json', 'esquema']
        print(pedidos[0])

        def extrair_json(resposta):
            pass
      `,
      codigo: py`
        pedidos = gerar_pedidos()
        MODOS = ['texto', 'json', 'esquema']
        print(pedidos[0])

        def extrair_json(resposta):
            inicio, fim = resposta.find('{'), resposta.rfind('}')
            if inicio == -1 or fim < inicio:
                return None
            try:
                d = json.loads(resposta[inicio:fim + 1])
            except json.JSONDecodeError:
                return None
            return d if isinstance(d, dict) else None

        respostas = {m: [llm_extrair(p['texto'], m) for p in pedidos] for m in MODOS}
        taxa_parse = {m: np.mean([extrair_json(r) is not None for r in respostas[m]]) for m in MODOS}
        print('viram JSON:', {m: f'{taxa:.1%}' for m, taxa in taxa_parse.items()})
        print('exemplos do modo texto que falharam:',
              [r for r in respostas['texto'] if extrair_json(r) is None][:2])
      `,
      dica: 'find acha a primeira chave e rfind, a última; os dois dão -1 quando não acham. Ponha json.loads num try que pegue json.JSONDecodeError.',
      verificacao: py`
        ${REF}
        _cerca = 3 * chr(96)
        _checar('acha o JSON depois de um texto e dentro de um bloco de código',
                lambda: extrair_json('Aqui está: {"a": 1}') == {'a': 1}
                and extrair_json(_cerca + 'json\n{"b": 2}\n' + _cerca) == {'b': 2})
        _checar('JSON quebrado ou com aspas simples vira None',
                lambda: extrair_json('{"a": 1') is None and extrair_json("{'a': 1}") is None)
        _checar('no modo texto, cerca de 30% não vira JSON', lambda: 0.2 < 1 - taxa_parse['texto'] < 0.45)
        _checar('modo JSON e esquema sempre viram JSON',
                lambda: _perto(taxa_parse['json'], 1) and _perto(taxa_parse['esquema'], 1))
        _checar('extrair_json vai até a última chave, e dá None num texto sem chaves',
                lambda: extrair_json('Veja: {"a": {"b": 1}}.') == {'a': {'b': 1}} and extrair_json('não sei') is None)
        _checar('respostas tem 400 textos por modo, e taxa_parse confere',
                lambda: all(len(respostas[m]) == 400 and isinstance(respostas[m][0], str)
                            for m in ('texto', 'json', 'esquema'))
                and ${confere("(1 - taxa_parse['texto'])", medidas.semJson)})
      `,
    },
    {
      titulo: 'Validar contra o esquema',
      enunciado: html`
        <p>
          Ser JSON não basta. Escreva <strong><code>validar(d, permite_nao_identificado=False)</code></strong>, que devolve
          a lista dos erros de um dicionário, vazia se não há nenhum. Se as chaves não são exatamente as de
          <code>CAMPOS</code>, a lista é só <code>['campos']</code>. Se são, entram nela, nesta ordem:
        </p>
        <ul>
          <li>
            <code>'produto'</code>, se ele não é uma chave de <code>PRODUTOS</code>, a tabela de preços. Com a opção ligada,
            <code>'nao_identificado'</code> também vale;
          </li>
          <li><code>'quantidade'</code>, se ela não é um inteiro de 1 a 10;</li>
          <li><code>'urgente'</code>, se não é um booleano;</li>
          <li><code>'total'</code>, se não é um número, inteiro ou real.</li>
        </ul>
        <p>Um booleano não vale como quantidade nem como total. Depois, com a opção desligada, crie:</p>
        <ul>
          <li><strong><code>erros_json</code></strong>: um <code>Counter</code> dos erros nas respostas do modo JSON;</li>
          <li>
            <strong><code>taxa_valida</code></strong>: um dicionário do modo para a fração das 400 respostas que viram JSON
            e não têm erro.
          </li>
        </ul>
      `,
      esqueleto: py`
        from collections import Counter

        CAMPOS = {'produto', 'quantidade', 'urgente', 'total'}

        def validar(d, permite_nao_identificado=False):
            pass
      `,
      codigo: py`
        from collections import Counter

        CAMPOS = {'produto', 'quantidade', 'urgente', 'total'}

        def validar(d, permite_nao_identificado=False):
            if set(d) != CAMPOS:
                return ['campos']
            aceitos = list(PRODUTOS) + (['nao_identificado'] if permite_nao_identificado else [])
            erros = []
            if d['produto'] not in aceitos:
                erros.append('produto')
            if type(d['quantidade']) is not int or not 1 <= d['quantidade'] <= 10:
                erros.append('quantidade')
            if type(d['urgente']) is not bool:
                erros.append('urgente')
            if type(d['total']) not in (int, float):
                erros.append('total')
            return erros

        def ok(r, perm=False):
            d = extrair_json(r)
            return d is not None and not validar(d, perm)

        erros_json = Counter(erro for r in respostas['json'] for erro in validar(extrair_json(r)))
        taxa_valida = {m: np.mean([ok(r) for r in respostas[m]]) for m in MODOS}
        print('erros no modo JSON:', dict(erros_json))
        print('passam na validação:', {m: f'{taxa:.1%}' for m, taxa in taxa_valida.items()})
      `,
      dica: 'Em Python, isinstance(True, int) é verdadeiro; type(v) is int deixa os booleanos de fora. No modo texto, teste se extrair_json deu None antes de validar.',
      verificacao: py`
        ${REF}
        _bom = {'produto': 'tv', 'quantidade': 2, 'urgente': False, 'total': 159.8}
        _checar('um pedido certo não tem erros', lambda: validar(dict(_bom)) == [])
        _checar('pega os tipos errados',
                lambda: validar({'produto': 'TV', 'quantidade': '2', 'urgente': 'sim', 'total': 1.0})
                == ['produto', 'quantidade', 'urgente'])
        _checar('campo faltando', lambda: validar({'produto': 'tv'}) == ['campos'])
        _contados = lambda: {erro: n for erro, n in erros_json.items() if n}
        _checar('o modo JSON tem os três tipos de erro', lambda: set(_contados()) == {'campos', 'quantidade', 'produto'})
        _checar('com esquema, tudo passa', lambda: _perto(taxa_valida['esquema'], 1) and taxa_valida['json'] < 0.95)
        _checar('um campo a mais também é erro', lambda: validar({**_bom, 'obs': ''}) == ['campos'])
        _checar('a quantidade vai de 1 a 10, o total pode ser inteiro, e um booleano não serve para nenhum dos dois',
                lambda: [validar({**_bom, 'quantidade': q, 'total': 799}) for q in (0, 1, 10, 11)]
                == [['quantidade'], [], [], ['quantidade']]
                and validar({**_bom, 'quantidade': True, 'total': True}) == ['quantidade', 'total'])
        _checar('nao_identificado só vale com a opção ligada',
                lambda: [validar({**_bom, 'produto': 'nao_identificado'}, opcao) for opcao in (False, True)]
                == [['produto'], []])
        _checar('erros_json e taxa_valida conferem',
                lambda: _contados() == ${JSON.stringify(medidas.errosDoModoJson)}
                and ${conferem('taxa_valida', medidas.validos)})
      `,
    },
    {
      titulo: 'Formato certo, conteúdo errado',
      enunciado: html`
        <p>
          Com o esquema, todas as respostas passam na validação. Quer dizer que estão certas? Só o gabarito sabe. Crie:
        </p>
        <ul>
          <li>
            <strong><code>tudo_certo(r, p)</code></strong>: diz se o texto da resposta <code>r</code> vira JSON, passa em
            <code>validar</code> e tem os quatro campos iguais aos do pedido <code>p</code>;
          </li>
          <li>
            <strong><code>taxa_certa</code></strong>: um dicionário do modo para a fração dos 400 pedidos com tudo certo.
          </li>
        </ul>
        <p>O código da etapa anterior traz <code>ok(r)</code>, que responde às duas primeiras condições.</p>
      `,
      esqueleto: '',
      codigo: py`
        def tudo_certo(r, p, perm=False):
            return ok(r, perm) and extrair_json(r) == {c: p[c] for c in CAMPOS}

        taxa_certa = {m: np.mean([tudo_certo(r, p) for r, p in zip(respostas[m], pedidos)]) for m in MODOS}
        for m in MODOS:
            print(f'{m:>8}: formato válido {taxa_valida[m]:.1%}; conteúdo todo certo {taxa_certa[m]:.1%}')
      `,
      dica: 'zip(respostas[m], pedidos) junta cada resposta ao seu pedido. Compare só as chaves de CAMPOS: o pedido tem também o texto.',
      verificacao: py`
        ${REF}
        import json as _json
        _checar('em todo modo, certo ≤ válido',
                lambda: all(100 * taxa_certa[m] <= v for m, v in ${JSON.stringify(medidas.validos)}.items()))
        _checar('o esquema tem 100% de formato e bem menos de conteúdo', lambda: taxa_certa['esquema'] < 0.85)
        _checar('o esquema ainda é o melhor dos três',
                lambda: taxa_certa['esquema'] > taxa_certa['json'] > taxa_certa['texto'])
        _bom = {'produto': 'tv', 'quantidade': 2, 'urgente': False, 'total': 159.8}
        _checar('tudo_certo aceita a resposta igual ao gabarito e recusa a que erra um campo',
                lambda: [bool(tudo_certo(_json.dumps({**_bom, **troca}), {'texto': '', **_bom}))
                         for troca in ({}, {'produto': 'internet'}, {'quantidade': 3}, {'urgente': True}, {'total': 1598.0})]
                == [True, False, False, False, False])
        _checar('taxa_certa confere', lambda: ${conferem('taxa_certa', medidas.certos)})
        _checar('tudo_certo recusa a resposta que não passa em validar, mesmo com os quatro campos certos',
                lambda: not tudo_certo(_json.dumps({**_bom, 'obs': ''}), {'texto': '', **_bom})
                and not tudo_certo(_json.dumps({**_bom, 'quantidade': True}), {'texto': '', **_bom, 'quantidade': 1}))
      `,
    },
    {
      titulo: 'Tentar de novo',
      enunciado: html`
        <p>
          Sem esquema, o remédio para uma resposta inválida é pedir de novo, com o erro no prompt. No simulador, isso é o
          argumento <code>tentativa</code>: da segunda em diante, ele erra menos o formato.
        </p>
        <p>
          Para cada pedido, chame <code>llm_extrair(p['texto'], 'texto', tentativa=t)</code> com t = 1, 2 e 3, e pare na
          primeira resposta que <code>ok</code> aceita. Crie:
        </p>
        <ul>
          <li>
            <strong><code>tentativas</code></strong>: a lista com o número de chamadas de cada pedido (3, se nenhuma
            passou);
          </li>
          <li><strong><code>sucesso_3</code></strong>: a fração dos pedidos que terminam com uma resposta válida;</li>
          <li><strong><code>media_chamadas</code></strong>: a média de chamadas por pedido.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        tentativas, resolvidos = [], []
        for p in pedidos:
            for t in (1, 2, 3):
                passou = ok(llm_extrair(p['texto'], 'texto', tentativa=t))
                if passou:
                    break
            tentativas.append(t)
            resolvidos.append(passou)

        sucesso_3 = np.mean(resolvidos)
        media_chamadas = np.mean(tentativas)
        print(f'válidos na 1ª chamada: {tentativas.count(1) / len(pedidos):.1%}; em até 3: {sucesso_3:.1%}; '
              f'média de {media_chamadas:.2f} chamadas por pedido')
      `,
      dica: 'Um pedido com 3 chamadas pode ter dado certo na última ou não ter dado certo nunca. Guarde, numa segunda lista, se a última resposta passou.',
      verificacao: py`
        ${REF}
        _checar('400 pedidos', lambda: len(tentativas) == 400)
        _checar('em até 3 chamadas, mais de 95% válidos', lambda: sucesso_3 > 0.95)
        _checar('a retentativa custa, em média, mais de 1,4 chamada', lambda: 1.4 < media_chamadas < 2)
        _checar('sucesso_3 confere', lambda: ${confere('sucesso_3', medidas.validosEmTres)})
        _checar('tentativas vai de 1 a 3, e media_chamadas confere',
                lambda: set(tentativas) == {1, 2, 3}
                and all(_perto(v, ${medidas.chamadas}, 0.006) for v in (media_chamadas, np.mean(tentativas))))
      `,
    },
    {
      titulo: 'Deixar o modelo dizer "não sei"',
      enunciado: html`
        <p>
          Alguns clientes pedem "o servico" e não dizem qual. O gabarito deles é <code>'nao_identificado'</code>, uma
          resposta que o esquema, até aqui, proíbe. A lista <code>vagos</code> marca esses pedidos.
        </p>
        <p>
          Rode o modo <code>'esquema'</code> nos 400 pedidos duas vezes: com <code>permite_nao_identificado=False</code> e
          com <code>True</code>. Crie dois dicionários, com as chaves <code>False</code> e <code>True</code>:
        </p>
        <ul>
          <li>
            <strong><code>chutes</code></strong>: entre os pedidos vagos, a fração em que o produto extraído não é
            <code>'nao_identificado'</code>;
          </li>
          <li>
            <strong><code>certos_esquema</code></strong>: entre todos, a fração com tudo certo. Valide com a mesma opção da
            chamada: no código que vem pronto, ela é o terceiro argumento de <code>tudo_certo</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          vagos = [p['produto'] == 'nao_identificado' for p in pedidos]
        `,
        py`
          chutes, certos_esquema = {}, {}
          for perm in (False, True):
              saidas = [llm_extrair(p['texto'], 'esquema', permite_nao_identificado=perm) for p in pedidos]
              chutes[perm] = np.mean([extrair_json(r)['produto'] != 'nao_identificado'
                                      for r, vago in zip(saidas, vagos) if vago])
              certos_esquema[perm] = np.mean([tudo_certo(r, p, perm) for r, p in zip(saidas, pedidos)])
              print(f'permite nao_identificado = {perm}: chuta em {chutes[perm]:.0%} dos vagos; '
                    f'tudo certo em {certos_esquema[perm]:.1%}')
        `,
      ),
      dica: 'O denominador de chutes é o número de pedidos vagos, e não 400. Se a opção não chegar à validação, todo nao_identificado conta como erro.',
      verificacao: py`
        ${REF}
        _checar('obrigado a escolher, o modelo sempre chuta', lambda: _perto(chutes[False], 1))
        _checar('com a saída para a dúvida, chuta pouco', lambda: chutes[True] < 0.25)
        _checar('e acerta mais no total', lambda: certos_esquema[True] > certos_esquema[False] + 0.08)
        _checar('chutes e certos_esquema conferem',
                lambda: ${confere('chutes[True]', medidas.chutesComSaida)}
                and ${confere('certos_esquema[False]', medidas.certos.esquema)}
                and ${confere('certos_esquema[True]', medidas.certosComSaida)})
      `,
    },
    {
      titulo: 'Uma regra de negócio pega o que o esquema não pega',
      enunciado: html`
        <p>
          Em produção não há gabarito. Mas os campos vigiam uns aos outros: o total tem que ser a quantidade vezes o preço,
          que está em <code>PRODUTOS</code>. A lista <code>pares</code> junta cada resposta ao seu pedido, sem aquelas em que
          o produto extraído não tem preço. Crie:
        </p>
        <ul>
          <li>
            <strong><code>regra_total(d)</code></strong>: o alarme. Dá <code>True</code> quando o total difere de
            quantidade × preço em mais de 0,01, para cima ou para baixo;
          </li>
          <li>
            <strong><code>pegos</code></strong>: entre os pares com algum campo diferente do gabarito, a fração em que o
            alarme toca;
          </li>
          <li><strong><code>falsos_alarmes</code></strong>: a mesma fração, entre os pares com tudo certo.</li>
        </ul>
      `,
      ...continuar(
        py`
          res = [extrair_json(llm_extrair(p['texto'], 'esquema', permite_nao_identificado=True)) for p in pedidos]
          pares = [(d, p) for d, p in zip(res, pedidos) if d['produto'] in PRODUTOS]
        `,
        py`
          def regra_total(d):
              return abs(d['total'] - d['quantidade'] * PRODUTOS[d['produto']]) > 0.01

          errados = [d for d, p in pares if any(d[c] != p[c] for c in CAMPOS)]
          corretos = [d for d, p in pares if all(d[c] == p[c] for c in CAMPOS)]
          pegos = np.mean([regra_total(d) for d in errados])
          falsos_alarmes = np.mean([regra_total(d) for d in corretos])
          print(f'{len(errados)} pedidos com algum campo errado; a regra pega {pegos:.0%}; '
                f'falsos alarmes {falsos_alarmes:.0%}')
        `,
      ),
      dica: 'Separe os pares em duas listas, a dos errados e a dos certos. Compare o total com abs e a folga: em ponto flutuante, 3 * 79.9 não dá exatamente 239.7.',
      verificacao: py`
        ${REF}
        _bom = {'produto': 'tv', 'quantidade': 2, 'urgente': False, 'total': 159.8}
        _checar('a regra em um caso certo e num errado',
                lambda: not regra_total(_bom) and regra_total({**_bom, 'quantidade': 3}))
        _checar('a regra pega a maior parte dos erros', lambda: pegos > 0.8)
        _checar('e não dá alarme falso', lambda: falsos_alarmes == 0)
        _checar('pegos confere', lambda: _perto(pegos, ${medidas.pegos} / ${medidas.errados}, 0.005))
      `,
    },
    {
      titulo: 'Acerto por campo',
      enunciado: html`
        <p>
          "Tudo certo em 89%" não diz o que consertar. Compare <code>res</code> com os 400 pedidos, um campo de cada vez, e
          crie:
        </p>
        <ul>
          <li>
            <strong><code>acerto_campo</code></strong>: um dicionário do campo para a fração dos pedidos em que ele é igual
            ao gabarito, com os campos em ordem alfabética;
          </li>
          <li><strong><code>exato</code></strong>: a fração com os quatro campos iguais;</li>
          <li>
            <strong><code>pior_campo</code></strong>: o nome do campo de menor acerto. No empate, o primeiro em ordem
            alfabética.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        acerto_campo = {c: np.mean([d[c] == p[c] for d, p in zip(res, pedidos)]) for c in sorted(CAMPOS)}
        exato = np.mean([all(d[c] == p[c] for c in CAMPOS) for d, p in zip(res, pedidos)])
        pior_campo = min(acerto_campo, key=acerto_campo.get)
        print({c: f'{taxa:.1%}' for c, taxa in acerto_campo.items()},
              f'| os quatro certos: {exato:.1%} | pior: {pior_campo}')
      `,
      dica: 'Use zip(res, pedidos), e não pares, que deixou pedidos de fora. min(dicionario, key=dicionario.get) dá a chave do menor valor.',
      verificacao: py`
        ${REF}
        _checar('o exato é no máximo o pior campo', lambda: exato <= min(acerto_campo.values()) + 1e-9)
        _checar('urgente nunca erra', lambda: _perto(acerto_campo['urgente'], 1))
        _checar('o pior é a quantidade', lambda: pior_campo == 'quantidade')
        _checar('acerto_campo confere, nos 400 pedidos', lambda: ${conferem('acerto_campo', medidas.porCampo)})
        _checar('exato confere', lambda: _perto(exato, ${medidas.certosComSaida} / 100, 1e-4))
      `,
    },
    {
      titulo: 'O custo de cada pedido certo',
      enunciado: html`
        <p>
          Falta a conta. <code>P_ENT</code> e <code>P_SAI</code> são preços ilustrativos, em dólares por token de entrada e
          de saída. Toda chamada gera 40 tokens de saída. No modo texto, a chamada k de um pedido lê 700 + 180 × (k − 1)
          tokens, porque carrega os erros anteriores. Com o esquema, há uma chamada só, de 760: ele viaja com o prompt.
        </p>
        <p>Crie dois dicionários, com as chaves <code>'texto com 3 tentativas'</code> e <code>'esquema'</code>:</p>
        <ul>
          <li>
            <strong><code>custo_mil</code></strong>: mil vezes o custo médio de um pedido. No modo texto, some todas as
            chamadas de cada um, que estão contadas em <code>tentativas</code>;
          </li>
          <li>
            <strong><code>custo_por_mil_certos</code></strong>: cada custo dividido pela fração de pedidos certos do seu
            caminho. No texto, estime-a por <code>sucesso_3 * certos_esquema[False]</code>: a resposta precisa ser válida e,
            depois, certa. No esquema, use <code>certos_esquema[True]</code>.
          </li>
        </ul>
        <p>
          A segunda conta compara o extrator do começo com o do fim, e por isso junta dois ganhos: o do esquema e o do
          <code>'nao_identificado'</code>. Para ver só o primeiro, divida o custo do esquema por
          <code>certos_esquema[False]</code>.
        </p>
      `,
      ...continuar(
        py`
          P_ENT = 3 / 1_000_000
          P_SAI = 15 / 1_000_000
        `,
        py`
          def custo_do_pedido(t):
              return sum((700 + 180 * (k - 1)) * P_ENT + 40 * P_SAI for k in range(1, t + 1))

          custo_mil = {
              'texto com 3 tentativas': 1000 * np.mean([custo_do_pedido(t) for t in tentativas]),
              'esquema': 1000 * (760 * P_ENT + 40 * P_SAI),
          }
          fracao_certa = {
              'texto com 3 tentativas': sucesso_3 * certos_esquema[False],
              'esquema': certos_esquema[True],
          }
          custo_por_mil_certos = {nome: custo / fracao_certa[nome] for nome, custo in custo_mil.items()}
          for nome, custo in custo_mil.items():
              print(f'{nome:>24}: US$ {custo:.2f} por mil pedidos; '
                    f'US$ {custo_por_mil_certos[nome]:.2f} por mil pedidos certos')
        `,
      ),
      dica: 'Um pedido com 3 tentativas paga as três: 700 + 880 + 1060 tokens de entrada e 120 de saída.',
      verificacao: py`
        ${REF}
        _texto = 'texto com 3 tentativas'
        _checar('o esquema custa US$ 2,88 por mil', lambda: _perto(custo_mil['esquema'], 2.88, 1e-9))
        _checar('com retentativas, o texto custa mais por pedido', lambda: custo_mil[_texto] > custo_mil['esquema'])
        _checar('e bem mais por pedido certo',
                lambda: custo_por_mil_certos[_texto] > 1.3 * custo_por_mil_certos['esquema'])
        _checar('o custo do texto confere', lambda: _perto(custo_mil[_texto], ${medidas.custoPorMil.texto}, 0.006))
        _checar('custo_por_mil_certos confere',
                lambda: _perto(custo_por_mil_certos[_texto], custo_mil[_texto] / (sucesso_3 * certos_esquema[False]), 0.015)
                and _perto(custo_por_mil_certos['esquema'], 2.88 / certos_esquema[True], 0.015))
      `,
    },
  ],
});
