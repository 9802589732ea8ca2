/*
 * Builds a Python exercise of eight steps around a simulated model that calls tools, and exports
 * rounded results for an article to quote. The Python lives in template strings: one defines the
 * tools, tasks and simulator, a second creates the shared globals, and each step adds a statement,
 * a solution and checks. Later steps reuse names created by earlier ones, so step order and global
 * names matter. The draws are seeded, which lets the checks compare against fixed results. Those
 * results also appear, rounded, in the exported measures: 256 of 300 valid first calls becomes
 * 85.3, so both places must change together.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo cita do projeto. As taxas estão em porcentagem, arredondadas como as etapas as imprimem. */
export const medidas = {
  ferramentas: 60,
  tarefas: 300,
  validas: { primeira: 85.3, segunda: 99.7 },
  erros: { extra: 23, tipo: 18, enum: 2, faltando: 1 },
  acerto: { com5: 96, com60: 77.7, roteado: 91.3, descricaoRuim: 80, descricaoBoa: 90.3 },
  recallDoRoteador: 100,
  soBoa: 55,
  soRuim: 24,
  /** Em milissegundos. */
  latencia: { sequencial: { media: 1009, p95: 1564 }, paralelo: { media: 487, p95: 837 } },
  reembolsos: { criados: 99.9, duplicados: 11.3, duplicadosComChave: 0 },
  /** Em dólares por mês. */
  custos: { todas: 4752, roteadas: 977, comCache: 832 },
};

/**
 * The simulator seeds its generator from the task text, the number of visible tools, the
 * description flag, the seed and the attempt. Changing any of these, or the order of the draws,
 * shifts results the checks hold fixed. The chance of a right choice falls with the list: 0.97 -
 * 0.004 * n gives 0.95 for 5 tools, 0.89 for 20 and 0.73 for 60, less 0.10 with the poor
 * description. The argument number is the last one in the text, because the leading #i is only the
 * task index. Dropping 'limite' leaves a valid call, since it is optional.
 */
const SETUP = py`
  import re
  import zlib

  import numpy as np

  _DOMINIOS = ['pedido', 'cliente', 'fatura', 'estoque', 'entrega', 'reembolso',
               'cupom', 'produto', 'chamado', 'assinatura', 'loja', 'funcionario']

  # ação: (molde da descrição, parâmetros, três jeitos de pedi-la)
  _ACOES = {
      'consultar': ('Busca e devolve os dados de um {d} pelo id.',
                    {'id': {'type': 'integer'}},
                    ['qual o status do', 'me mostra o', 'quero ver o']),
      'listar': ('Lista os {d}s de um cliente, do mais recente ao mais antigo.',
                 {'cliente_id': {'type': 'integer'}, 'limite': {'type': 'integer'}},
                 ['quais sao os', 'lista todos os', 'me passa os']),
      'criar': ('Cria um {d} novo. Tem efeito colateral: não chame duas vezes.',
                {'cliente_id': {'type': 'integer'},
                 'motivo': {'type': 'string', 'enum': ['pedido_cliente', 'erro_sistema', 'cortesia']}},
                ['abre um', 'registra um', 'faz um']),
      'cancelar': ('Cancela um {d} existente pelo id.',
                   {'id': {'type': 'integer'}},
                   ['cancela o', 'desfaz o', 'anula o']),
      'atualizar': ('Altera campos de um {d} existente.',
                    {'id': {'type': 'integer'}, 'campo': {'type': 'string'}},
                    ['muda o', 'corrige o', 'altera o']),
  }


  def gerar_ferramentas():
      """As 60 ferramentas: as cinco ações de cada um dos doze domínios."""
      return [{
          'nome': f'{acao}_{dominio}',
          'descricao_ruim': f'{acao} {dominio}',
          'descricao': molde.format(d=dominio),
          'parametros': {nome: dict(regra) for nome, regra in parametros.items()},
          'obrigatorios': [nome for nome in parametros if nome != 'limite'],
      } for dominio in _DOMINIOS for acao, (molde, parametros, _) in _ACOES.items()]


  def _preencher(ferramenta, num):
      return {nome: num if regra['type'] == 'integer' else 'erro_sistema' if 'enum' in regra else 'endereco'
              for nome, regra in ferramenta['parametros'].items()}


  def gerar_tarefas(ferramentas, semente=0, n=300):
      """Pedidos de usuários, cada um com a ferramenta e os argumentos certos."""
      rng = np.random.RandomState(semente)
      tarefas = []
      for i in range(n):
          ferramenta = ferramentas[rng.randint(len(ferramentas))]
          acao, dominio = ferramenta['nome'].split('_', 1)
          verbo = _ACOES[acao][2][rng.randint(3)]
          num = int(rng.randint(100, 9999))
          motivo = ' por erro do sistema' if acao == 'criar' else ''
          args = _preencher(ferramenta, num)
          args.pop('limite', None)
          tarefas.append({'texto': f'#{i} {verbo} {dominio} {num}{motivo}',
                          'ferramenta': ferramenta['nome'], 'args': args})
      return tarefas


  def llm_chamar(tarefa, visiveis, descricao_boa=True, semente=0, tentativa=1, erro_anterior=None):
      """Um modelo simulado: parte do gabarito e sorteia enganos. A mesma chamada dá sempre a mesma resposta.

      Ele não lê as descrições nem o erro anterior: descricao_boa e tentativa só mudam a chance de errar.
      """
      chave = f"{tarefa['texto']}|{len(visiveis)}|{descricao_boa}|{semente}|{tentativa}"
      rng = np.random.RandomState(zlib.crc32(chave.encode()))

      # A escolha da ferramenta
      nomes = [f['nome'] for f in visiveis]
      certa = tarefa['ferramenta']
      p = 0.97 - 0.004 * len(nomes) - (0 if descricao_boa else 0.10)
      if certa in nomes and rng.rand() < p:
          nome = certa
      else:
          acao, dominio = certa.split('_', 1)
          parecidas = [n for n in nomes
                       if n != certa and (n.endswith('_' + dominio) or n.startswith(acao + '_'))]
          opcoes = parecidas if parecidas and rng.rand() < 0.8 else nomes
          nome = opcoes[rng.randint(len(opcoes))]

      # Os argumentos
      num = int(re.findall(r'\d+', tarefa['texto'])[-1])
      args = _preencher(visiveis[nomes.index(nome)], num)
      if rng.rand() < (0.18 if tentativa == 1 else 0.04):
          defeito = rng.randint(3)
          if defeito == 0:
              args[next(iter(args))] = str(num)
          elif defeito == 1 and len(args) > 1:
              args.popitem()
          elif 'motivo' in args:
              args['motivo'] = 'falha no sistema'
          else:
              args['observacao'] = 'urgente'
      return {'nome': nome, 'args': args}
`;

/**
 * Spliced into both the skeleton and the solution of the first step, so F and T exist before
 * anything else runs; later steps read them as globals. F runs domain by domain, five actions
 * each, starting with consultar_pedido. That order counts twice: gerar_tarefas picks tools by
 * index, so reordering F changes the tasks, and the router of step four breaks ties by it. A text
 * sharing no word with any tool scores zero everywhere and gets the first eight: five for pedido
 * and three for cliente.
 */
const ABERTURA = py`
  F = gerar_ferramentas()
  T = gerar_tarefas(F)
  print(F[0])
  print(T[0])
`;

/**
 * Steps share state: por_nome from step one serves steps two to four, and visiveis_com from step
 * three is used again in step five. Both draw from rv, so an extra draw changes later lists, which
 * is why those checks allow a margin. Step five must use one list per task for both descriptions;
 * its counts then satisfy 55 - 24 = 31, or 300 * (0.903 - 0.8) rounded. In the last step, 20 tools
 * make 2,200 definition tokens plus 600 others: 0.0084 dollars a call, times 220,000 calls, is
 * 1848; cached definitions bring it to 541.2.
 */
export default montarProjeto({
  prefixo: 'ptc',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Validar os argumentos',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> o assistente de atendimento de uma loja tem 60 ferramentas, que vêm de
          <code>gerar_ferramentas()</code>: consultar, listar, criar, cancelar e atualizar, para pedidos, faturas, reembolsos e
          mais nove domínios. Você vai testá-lo nas 300 tarefas de <code>gerar_tarefas</code>. Quem escolhe a ferramenta e
          preenche os argumentos é <code>llm_chamar</code>, um modelo <strong>simulado</strong>. As taxas de erro dele foram
          escolhidas por nós, e não descrevem nenhum modelo de verdade. Você escreve o que fica em volta do modelo.
        </p>
        <p>
          <strong>Esta etapa:</strong> nada se executa sem conferir. Uma ferramenta <code>f</code> é um dicionário. Em
          <code>f['parametros']</code>, cada parâmetro tem um <code>'type'</code> (<code>'integer'</code> ou
          <code>'string'</code>) e, às vezes, um <code>'enum'</code>, a lista dos valores aceitos. Em
          <code>f['obrigatorios']</code> estão os nomes dos que não podem faltar.
        </p>
        <p>
          Escreva <strong><code>validar(f, args)</code></strong>, que recebe o dicionário dos argumentos e devolve a lista dos
          erros, vazia se não houver nenhum. Primeiro vem um <code>'faltando'</code> para cada obrigatório ausente. Depois, para
          cada argumento, na ordem de <code>args</code>:
        </p>
        <ol>
          <li><code>'extra'</code>, se a ferramenta não tem esse parâmetro. Nada mais se diz dele;</li>
          <li><code>'tipo'</code>, se o valor não é do tipo pedido. Um booleano não vale como inteiro;</li>
          <li>
            <code>'enum'</code>, se há uma lista e o valor não está nela. Um argumento pode dar <code>'tipo'</code> e
            <code>'enum'</code>.
          </li>
        </ol>
        <p>Crie também <strong><code>por_nome</code></strong>, o dicionário que leva do nome de cada ferramenta a ela.</p>
      `,
      esqueleto: py`
        ${ABERTURA}

        def validar(f, args):
            erros = []
            # Primeiro os obrigatórios que faltam; depois, argumento por argumento
            return erros
      `,
      dica: 'No Python, isinstance(True, int) é verdadeiro. Já type(True) is int é falso.',
      codigo: py`
        ${ABERTURA}

        def validar(f, args):
            tipos = {'integer': int, 'string': str}
            erros = ['faltando' for nome in f['obrigatorios'] if nome not in args]
            for nome, valor in args.items():
                regra = f['parametros'].get(nome)
                if regra is None:
                    erros.append('extra')
                    continue
                if isinstance(valor, bool) or not isinstance(valor, tipos[regra['type']]):
                    erros.append('tipo')
                if 'enum' in regra and valor not in regra['enum']:
                    erros.append('enum')
            return erros

        por_nome = {f['nome']: f for f in F}
        print(validar(por_nome['criar_reembolso'], {'cliente_id': '12', 'motivo': 'falha'}))
      `,
      verificacao: py`
        ${REF}
        _f = {_x['nome']: _x for _x in gerar_ferramentas()}
        _checar('uma chamada certa não tem erros', lambda: validar(_f['consultar_pedido'], {'id': 7}) == [])
        _checar('os quatro tipos de erro',
                lambda: validar(_f['criar_reembolso'], {'cliente_id': '12', 'motivo': 'falha', 'x': 1})
                == ['tipo', 'enum', 'extra']
                and validar(_f['consultar_pedido'], {}) == ['faltando'])
        _checar('True não é inteiro', lambda: validar(_f['consultar_pedido'], {'id': True}) == ['tipo'])
        _casos = [
            ('listar_fatura', {'cliente_id': 7}, []),
            ('criar_cupom', {'cliente_id': 7, 'motivo': 'cortesia'}, []),
            ('atualizar_loja', {'id': 7.5, 'campo': 3}, ['tipo', 'tipo']),
            ('criar_cupom', {'x': 1}, ['faltando', 'faltando', 'extra']),
            ('criar_cupom', {'x': 1, 'motivo': 3}, ['faltando', 'extra', 'tipo', 'enum']),
        ]
        _checar('validar confere: parâmetro opcional, tipo dos textos, erros repetidos e a ordem deles',
                lambda: all(validar(_f[nome], args) == erros for nome, args, erros in _casos))
        _checar('por_nome confere: leva de cada nome à sua ferramenta',
                lambda: {nome: f['nome'] for nome, f in por_nome.items()} == {nome: nome for nome in _f})
      `,
    },
    {
      titulo: 'Errou? Devolva o erro e tente de novo',
      enunciado: html`
        <p>
          Uma chamada inválida não é o fim da conversa: o erro volta ao modelo, e ele tenta outra vez. Quanto isso resolve?
        </p>
        <p>
          Para cada tarefa <code>t</code> de <code>T</code>, chame <code>llm_chamar(t, F)</code>, com as 60 ferramentas visíveis.
          A resposta é um dicionário com <code>'nome'</code> e <code>'args'</code>. Valide os argumentos contra a ferramenta
          <em>que o modelo escolheu</em>, seja ela a certa ou não. Se houver erros, chame
          <code>llm_chamar(t, F, tentativa=2, erro_anterior=erros)</code> e valide a nova chamada, que pode trazer outra
          ferramenta. Crie:
        </p>
        <ul>
          <li>
            <strong><code>tipos_erro</code></strong>: um <code>Counter</code> dos erros, só das primeiras tentativas;
          </li>
          <li><strong><code>validas_1</code></strong>: a fração das tarefas, de 0 a 1, com a primeira chamada válida;</li>
          <li>
            <strong><code>validas_2</code></strong>: a fração das que terminaram válidas, na primeira tentativa ou na segunda.
          </li>
        </ul>
        <p>
          O simulador não lê o erro. Ele imita o efeito: a chance de estragar os argumentos cai de 18% para 4% na segunda
          tentativa.
        </p>
      `,
      ...continuar(
        py`
          from collections import Counter
        `,
        py`
          tipos_erro = Counter()
          de_primeira = no_fim = 0
          for t in T:
              chamada = llm_chamar(t, F)
              erros = validar(por_nome[chamada['nome']], chamada['args'])
              tipos_erro.update(erros)
              de_primeira += not erros
              if erros:
                  chamada = llm_chamar(t, F, tentativa=2, erro_anterior=erros)
                  erros = validar(por_nome[chamada['nome']], chamada['args'])
              no_fim += not erros

          validas_1 = de_primeira / len(T)
          validas_2 = no_fim / len(T)
          print(f'válidas na 1ª: {validas_1:.1%}; depois de devolver o erro: {validas_2:.1%}', dict(tipos_erro))
        `,
      ),
      dica: "A ferramenta escolhida é por_nome[chamada['nome']]. tipos_erro.update(erros) soma a lista inteira; faça isso antes da segunda tentativa.",
      verificacao: py`
        ${REF}
        _checar('mais de 10% inválidas na primeira', lambda: validas_1 < 0.9)
        _checar('a segunda tentativa resolve quase tudo', lambda: validas_2 > 0.97)
        _checar('aparecem os quatro tipos de erro', lambda: set(tipos_erro) == {'tipo', 'faltando', 'enum', 'extra'})
        _checar('validas_1 e validas_2 conferem, com a segunda chamada também validada',
                lambda: abs(validas_1 - 256 / 300) < 1e-3 and abs(validas_2 - 299 / 300) < 1e-3)
        _checar('tipos_erro confere: conta só as primeiras tentativas',
                lambda: dict(tipos_erro) == {'extra': 23, 'tipo': 18, 'enum': 2, 'faltando': 1})
      `,
    },
    {
      titulo: 'Ferramentas demais confundem',
      enunciado: html`
        <p>
          Uma chamada a <code>cancelar_pedido</code> pode ser perfeitamente válida quando o cliente só queria consultar. A
          validação não vê esse erro. Meça agora a <em>escolha</em> da ferramenta.
        </p>
        <p>
          A função <code>visiveis_com(certa, n)</code>, já pronta, recebe o nome da ferramenta certa e devolve uma lista de n
          ferramentas: ela e mais n − 1, sorteadas. O nome certo de uma tarefa está em <code>t['ferramenta']</code>.
        </p>
        <p>
          Crie <strong><code>acerto_por_n</code></strong>, um dicionário com as chaves 5, 20 e 60. Para cada n, nessa ordem,
          percorra <code>T</code>, sorteie uma lista por tarefa e passe-a a <code>llm_chamar</code>. Guarde a fração das tarefas,
          de 0 a 1, em que o modelo devolve o nome certo.
        </p>
      `,
      ...continuar(
        py`
          rv = np.random.RandomState(0)

          def visiveis_com(certa, n):
              outras = [f for f in F if f['nome'] != certa]
              return [por_nome[certa]] + [outras[i] for i in rv.choice(len(outras), n - 1, replace=False)]
        `,
        py`
          acerto_por_n = {}
          for n in (5, 20, 60):
              acertos = [llm_chamar(t, visiveis_com(t['ferramenta'], n))['nome'] == t['ferramenta'] for t in T]
              acerto_por_n[n] = sum(acertos) / len(T)
          print({n: f'{acerto:.1%}' for n, acerto in acerto_por_n.items()})
        `,
      ),
      dica: "Compare llm_chamar(t, visiveis)['nome'] com t['ferramenta']. Os argumentos não entram nesta conta.",
      verificacao: py`
        ${REF}
        _checar('com 5, mais de 93%', lambda: acerto_por_n[5] > 0.93)
        _checar('com 60, menos de 82%', lambda: acerto_por_n[60] < 0.82)
        # A folga cobre quem sorteia as listas em outra ordem.
        _checar('acerto_por_n confere, com 5, 20 e 60 ferramentas',
                lambda: all(abs(acerto_por_n[n] - certo) < 0.025 for n, certo in {5: 0.96, 20: 0.903, 60: 0.777}.items()))
      `,
    },
    {
      titulo: 'Um roteador antes do modelo',
      enunciado: html`
        <p>
          Na etapa anterior, a lista curta trazia a ferramenta certa porque nós tínhamos o gabarito. Em produção, alguém precisa
          montá-la só com o texto do usuário. É o trabalho do <em>roteador</em>.
        </p>
        <p>
          Escreva <strong><code>roteador(texto, k=8)</code></strong>. O vocabulário de uma ferramenta é a união das partes do seu
          <code>'nome'</code>, separado no <code>_</code>, com as <code>palavras</code> da sua <code>'descricao'</code>. O escore
          dela é quantas das <code>palavras(texto)</code> estão nesse vocabulário. Devolva a lista das k ferramentas de maior
          escore (os dicionários, e não os nomes), da maior para a menor. No empate, vale a ordem de <code>F</code>. Depois crie:
        </p>
        <ul>
          <li>
            <strong><code>rotas</code></strong>: a lista com o resultado de <code>roteador(t['texto'])</code> para cada tarefa de
            <code>T</code>;
          </li>
          <li><strong><code>recall_roteador</code></strong>: a fração das tarefas cuja ferramenta certa está na rota;</li>
          <li>
            <strong><code>acerto_roteado</code></strong>: a fração em que <code>llm_chamar</code>, vendo só a rota, devolve o nome
            certo.
          </li>
        </ul>
        <p>
          Por fim, experimente <code>roteador('cadê minha encomenda?')</code> e <code>roteador('quero um estorno')</code>. Sem
          nenhuma palavra em comum, o que ele devolve?
        </p>
      `,
      ...continuar(
        py`
          PARADAS = {'o', 'a', 'os', 'as', 'um', 'uma', 'de', 'do', 'da', 'dos',
                     'e', 'pelo', 'por', 'me', 'qual', 'quais', 'sao', 'todos', 'ao', 'mais'}

          def palavras(s):
              return set(re.findall('[a-z]+', s.lower())) - PARADAS
        `,
        py`
          vocabulario = {f['nome']: set(f['nome'].split('_')) | palavras(f['descricao']) for f in F}

          def roteador(texto, k=8):
              do_texto = palavras(texto)
              return sorted(F, key=lambda f: -len(do_texto & vocabulario[f['nome']]))[:k]

          rotas = [roteador(t['texto']) for t in T]
          recall_roteador = sum(por_nome[t['ferramenta']] in rota for t, rota in zip(T, rotas)) / len(T)
          acerto_roteado = sum(llm_chamar(t, rota)['nome'] == t['ferramenta'] for t, rota in zip(T, rotas)) / len(T)
          print(f'o roteador põe a certa entre as 8 em {recall_roteador:.1%}; '
                f'acerto final {acerto_roteado:.1%} (com as 60: {acerto_por_n[60]:.1%})')
        `,
      ),
      dica: 'Entre conjuntos, | é a união e & é a interseção. O sorted mantém a ordem original nos empates: ordene F pelo escore com o sinal trocado.',
      verificacao: py`
        ${REF}
        _checar('o roteador quase sempre inclui a certa', lambda: recall_roteador > 0.95)
        _checar('e o acerto volta a passar de 90%', lambda: acerto_roteado > 0.9)
        _nomes = lambda rota: [f['nome'] for f in rota]
        _casos = [
            ('anula a fatura 12', 3, ['consultar_fatura', 'listar_fatura', 'criar_fatura']),
            ('cancela o cupom 5', 3, ['cancelar_cupom', 'cancelar_pedido', 'cancelar_cliente']),
            ('quero atualizar a loja', 2, ['atualizar_loja', 'atualizar_pedido']),
        ]
        _checar('roteador confere: usa o nome e a descrição, respeita k e desempata pela ordem de F',
                lambda: all(_nomes(roteador(texto, k)) == nomes for texto, k, nomes in _casos))
        _checar('rotas confere: 8 ferramentas para cada tarefa',
                lambda: len(rotas) == 300 and all(len(rota) == 8 for rota in rotas))
        _checar('recall_roteador e acerto_roteado conferem',
                lambda: abs(recall_roteador - 1) < 1e-3 and abs(acerto_roteado - 274 / 300) < 0.01)
      `,
    },
    {
      titulo: 'Descrições que explicam',
      enunciado: html`
        <p>
          "consultar pedido" ou "Busca e devolve os dados de um pedido pelo id."? Para saber se reescrever as descrições valeu a
          pena, compare as duas versões nas mesmas tarefas e com as mesmas ferramentas à vista.
        </p>
        <p>
          Para cada tarefa de <code>T</code>, sorteie <em>uma</em> lista, <code>visiveis_com(t['ferramenta'], 20)</code>. Com ela,
          chame <code>llm_chamar</code> duas vezes: com <code>descricao_boa=False</code> e com <code>descricao_boa=True</code>.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>acerto_desc</code></strong>: um dicionário com a fração de nomes certos de cada versão, nas chaves
            <code>'ruim'</code> e <code>'boa'</code>;
          </li>
          <li><strong><code>so_boa</code></strong>: o número de tarefas que só a descrição boa acertou;</li>
          <li><strong><code>so_ruim</code></strong>: o número das que só a ruim acertou.</li>
        </ul>
        <p>
          O simulador não lê as descrições: a ruim só tira 10 pontos da chance de acertar. Veja se as 300 tarefas bastam para
          revelar essa diferença, e repare que a versão pior ainda ganha em algumas.
        </p>
      `,
      esqueleto: '',
      dica: 'Guarde, por tarefa, o par (a ruim acertou, a boa acertou). As quatro medidas saem dessa lista.',
      codigo: py`
        pares = []
        for t in T:
            visiveis = visiveis_com(t['ferramenta'], 20)
            ruim = llm_chamar(t, visiveis, descricao_boa=False)['nome'] == t['ferramenta']
            boa = llm_chamar(t, visiveis, descricao_boa=True)['nome'] == t['ferramenta']
            pares.append((ruim, boa))

        acerto_desc = {'ruim': sum(ruim for ruim, _ in pares) / len(T), 'boa': sum(boa for _, boa in pares) / len(T)}
        so_boa = pares.count((False, True))
        so_ruim = pares.count((True, False))
        print({versao: f'{acerto:.1%}' for versao, acerto in acerto_desc.items()},
              f'| só a boa acertou: {so_boa}; só a ruim: {so_ruim}')
      `,
      verificacao: py`
        ${REF}
        _checar('a descrição boa acerta mais', lambda: acerto_desc['boa'] > acerto_desc['ruim'] + 0.05)
        _checar('e a diferença é consistente nas mesmas tarefas', lambda: so_boa > 2 * so_ruim)
        # As folgas cobrem quem já tinha sorteado outras listas antes.
        _checar('acerto_desc confere, com 20 ferramentas visíveis',
                lambda: abs(acerto_desc['ruim'] - 0.8) < 0.025 and abs(acerto_desc['boa'] - 0.903) < 0.025)
        _checar('so_boa e so_ruim conferem: contam as tarefas em que as versões discordam',
                lambda: abs(so_boa - 55) <= 6 and abs(so_ruim - 24) <= 6
                and abs(so_boa - so_ruim - 300 * (acerto_desc['boa'] - acerto_desc['ruim'])) < 0.5)
      `,
    },
    {
      titulo: 'Em paralelo',
      enunciado: html`
        <p>
          Para responder a um cliente, o assistente consulta o pedido, a fatura e o chamado. Nenhuma consulta depende de outra, e
          cada uma tem mediana de 300 ms. Fazer as três ao mesmo tempo divide a espera por 3?
        </p>
        <p>
          Sorteie os tempos, em ms, com <code>300 * np.exp(rl.normal(0, 0.5, (1000, 3)))</code>. Cada linha é um atendimento, e
          cada coluna, uma consulta. Em sequência, o atendimento leva a soma dos três tempos. Em paralelo, leva o maior.
        </p>
        <p>
          Crie <strong><code>latencia</code></strong>, um dicionário com as chaves <code>'sequencial'</code> e
          <code>'paralelo'</code>. Cada valor é a tupla (média, p95) dos mil atendimentos. O p95 é o tempo que só 5% deles
          ultrapassam: use <code>np.percentile</code>.
        </p>
      `,
      ...continuar(
        py`
          rl = np.random.RandomState(3)
        `,
        py`
          tempos = 300 * np.exp(rl.normal(0, 0.5, (1000, 3)))
          esperas = {'sequencial': tempos.sum(axis=1), 'paralelo': tempos.max(axis=1)}
          latencia = {modo: (espera.mean(), np.percentile(espera, 95)) for modo, espera in esperas.items()}
          for modo, (media, p95) in latencia.items():
              print(f'{modo:>10}: média {media:.0f} ms, p95 {p95:.0f} ms')
        `,
      ),
      dica: 'Sorteie a matriz uma só vez. A soma e o máximo de cada linha pedem axis=1, e np.percentile recebe 95, não 0.95.',
      verificacao: py`
        ${REF}
        _checar('paralelo é mais rápido na média e no p95',
                lambda: all(latencia['paralelo'][i] < latencia['sequencial'][i] for i in (0, 1)))
        _checar('mas não 3 vezes: o paralelo espera a mais lenta',
                lambda: latencia['sequencial'][0] / latencia['paralelo'][0] < 2.5)
        _checar('latencia confere: a média e o p95 dos mil atendimentos, em ms',
                lambda: np.allclose(latencia['sequencial'], (1009.1, 1563.6), rtol=0.015)
                and np.allclose(latencia['paralelo'], (487.1, 836.6), rtol=0.015))
      `,
    },
    {
      titulo: 'Retentar sem duplicar',
      enunciado: html`
        <p>
          Repetir uma consulta não faz mal. Repetir <code>criar_reembolso</code> pode devolver o dinheiro duas vezes. Simule 2.000
          pedidos de reembolso, cada um com até 3 tentativas. A cada tentativa feita, sorteie um <code>u = rf.rand()</code>:
        </p>
        <ul>
          <li>u &lt; 0,1: falhou, e nada foi criado. Tente de novo;</li>
          <li>0,1 ≤ u &lt; 0,2: o reembolso foi criado, mas a resposta se perdeu num timeout. Você não sabe disso e tenta de novo;</li>
          <li>u ≥ 0,2: o reembolso foi criado, e a resposta chegou. Pare.</li>
        </ul>
        <p>Conte quantos reembolsos cada pedido gerou e crie três frações, de 0 a 1:</p>
        <ul>
          <li>
            <strong><code>sucesso</code></strong>: os pedidos com ao menos um reembolso criado, mesmo que nenhuma resposta tenha
            chegado;
          </li>
          <li><strong><code>duplicados_sem_chave</code></strong>: os pedidos com mais de um;</li>
          <li>
            <strong><code>duplicados_com_chave</code></strong>: o mesmo, se as tentativas de um pedido levam todas a mesma chave
            de idempotência. O servidor ignora a criação cuja chave já viu, então limite cada contagem a 1.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          rf = np.random.RandomState(4)
        `,
        py`
          def pedir_reembolso():
              criados = 0
              for _ in range(3):
                  u = rf.rand()
                  if u >= 0.1:  # o servidor executou
                      criados += 1
                  if u >= 0.2:  # e a resposta chegou
                      break
              return criados

          criados = np.array([pedir_reembolso() for _ in range(2000)])
          sucesso = np.mean(criados >= 1)
          duplicados_sem_chave = np.mean(criados > 1)
          duplicados_com_chave = np.mean(np.minimum(criados, 1) > 1)
          print(f'reembolso criado em {sucesso:.1%}; duplicados sem chave {duplicados_sem_chave:.1%}; '
                f'com chave de idempotência {duplicados_com_chave:.1%}')
        `,
      ),
      dica: 'São duas perguntas por tentativa: o servidor executou? A resposta chegou? A primeira aumenta a contagem; só a segunda encerra o laço.',
      verificacao: py`
        ${REF}
        _checar('quase todos saem', lambda: sucesso > 0.99)
        _checar('sem chave, uns 10% duplicam', lambda: 0.07 < duplicados_sem_chave < 0.14)
        _checar('com chave, nenhum', lambda: duplicados_com_chave == 0)
        # Em torno das probabilidades exatas, 0,999 e 0,108, para valer com outra ordem de sorteios.
        _checar('sucesso confere: conta também o reembolso cuja resposta se perdeu', lambda: 0.996 <= sucesso <= 1)
        _checar('duplicados_sem_chave confere', lambda: abs(duplicados_sem_chave - 0.108) < 0.023)
      `,
    },
    {
      titulo: 'O custo das definições',
      enunciado: html`
        <p>
          As definições das ferramentas visíveis vão no prompt de toda chamada ao modelo, usadas ou não. Quanto isso custa por
          mês? Os preços do código inicial são ilustrativos.
        </p>
        <p>
          Escreva <strong><code>custo_mensal(n_ferramentas, cache=False)</code></strong>, o gasto com tokens de entrada, em
          dólares. Uma chamada leva <code>TOK_DEF</code> tokens por ferramenta e mais <code>TOK_RESTO</code>. São
          <code>CHAMADAS</code> chamadas por tarefa e <code>VOLUME</code> tarefas por mês. Cada token custa <code>P_ENT</code>. Com
          <code>cache=True</code>, os das definições, que são sempre os mesmos, custam <code>P_CACHE</code>; o resto do prompt
          continua pagando o preço cheio.
        </p>
        <p>
          Crie o dicionário <strong><code>custos</code></strong>, sem arredondar, com três chaves: <code>'60 ferramentas'</code>
          (sem cache), <code>'8 roteadas'</code> (sem cache) e <code>'60 com cache'</code>.
        </p>
        <p>
          Agora decida. O cache e o roteador custam quase o mesmo. Volte aos acertos da etapa 4: qual dos dois você poria em
          produção? E se os seus clientes dizem "estorno" em vez de "reembolso"?
        </p>
      `,
      ...continuar(
        py`
          TOK_DEF = 110  # tokens de uma definição de ferramenta
          TOK_RESTO = 600  # tokens do resto do prompt
          CHAMADAS = 2.2  # por tarefa: pedir a ferramenta, ler o resultado e, às vezes, tentar de novo
          VOLUME = 100_000  # tarefas por mês
          P_ENT = 3 / 1e6  # US$ por token de entrada
          P_CACHE = 0.30 / 1e6  # US$ por token lido do cache
        `,
        py`
          def custo_mensal(n_ferramentas, cache=False):
              definicoes = n_ferramentas * TOK_DEF * (P_CACHE if cache else P_ENT)
              return (definicoes + TOK_RESTO * P_ENT) * CHAMADAS * VOLUME

          custos = {
              '60 ferramentas': custo_mensal(60),
              '8 roteadas': custo_mensal(8),
              '60 com cache': custo_mensal(60, cache=True),
          }
          print({opcao: f'US$ {custo:,.2f}' for opcao, custo in custos.items()})
        `,
      ),
      dica: 'Calcule primeiro o custo de uma chamada, em duas parcelas: as definições e o resto. O cache só muda o preço da primeira.',
      verificacao: py`
        ${REF}
        _checar('60 ferramentas', lambda: _perto(custos['60 ferramentas'], (60 * 110 + 600) * 3e-6 * 2.2 * 100000))
        _checar('rotear corta mais de 70%', lambda: custos['8 roteadas'] < 0.3 * custos['60 ferramentas'])
        _checar('o cache também corta muito, sem perder ferramenta',
                lambda: custos['60 com cache'] < 0.3 * custos['60 ferramentas'])
        _checar('custo_mensal confere: o cache só barateia as definições',
                lambda: _perto(custo_mensal(20), 1848, 0.01) and _perto(custo_mensal(20, True), 541.2, 0.01))
        _checar('custos confere nas outras duas opções',
                lambda: _perto(custos['8 roteadas'], 976.8, 0.01) and _perto(custos['60 com cache'], 831.6, 0.01))
      `,
    },
  ],
});
