/*
 * Defines six Python programming exercises on agents and workflows, each pairing a Portuguese
 * statement with cases, a starter template, a hint and a solution. In the 'variaveis' mode a case
 * supplies its data as Python assignments, run on top of the exercise's own setup, while in the
 * 'stdin' mode the case is the text that the program reads. Cases hold input only, and the sample
 * output in each statement is typed by hand for the first case. Changing a first case, a shared
 * Python constant or a print format therefore means recomputing that sample and checking that
 * statement, hint and solution still agree.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, linhas, py } from '../../texto';

/** Duas ferramentas e um modelo que lê as suas falas de um roteiro. */
const REACT = py`
  import re

  BASE = {
      'planos 20gb': 'Leve 20 por R$ 49.90/mês; Max 25 por R$ 39.90/mês + adesão R$ 60',
      'cobertura recife': 'Leve 20 e Max 25 com 5G em Recife',
  }

  def buscar(termo):
      return BASE.get(termo.strip().lower(), 'nada encontrado')

  def calcular(expressao):
      # Sem potências: 9**9**9 só tem caracteres permitidos e travaria o programa.
      if not re.fullmatch(r'[0-9+*/(). -]+', expressao) or '**' in expressao:
          raise ValueError('expressão não permitida')
      return f"{eval(expressao, {'__builtins__': {}}):.2f}"

  FERRAMENTAS = {'buscar': buscar, 'calcular': calcular}

  def modelo(historico):
      passo = len(historico)
      return ROTEIRO[passo] if passo < len(ROTEIRO) else 'AÇÃO: buscar planos 20gb'
`;

/**
 * The four checks are independent and each failure costs one point, so the score runs from 0 to 4.
 * 'Garantimos a troca!' lacks R$ and prazo and contains the banned promise, which gives 4 - 3 = 1.
 * Failures are listed in the order of the ifs, and the sample output of ag-03 depends on that
 * order. The R$ test reads the text as written, the prazo and garantimos tests ignore case, and a
 * text of exactly 280 characters still passes. A fifth check would also require changing the 4
 * here and every "/4" printed by the statement and the solution.
 */
const AVALIADOR = py`
  def avaliar(texto):
      falhas = []
      if 'R$' not in texto:
          falhas.append('sem valor em R$')
      if len(texto) > 280:
          falhas.append('mais de 280 caracteres')
      if 'prazo' not in texto.lower():
          falhas.append('sem prazo')
      if 'garantimos' in texto.lower():
          falhas.append('promessa proibida')
      return 4 - len(falhas), falhas
`;

/**
 * Here a workflow call costs 1000 × 3/1e6 + 110 × 15/1e6 = US$ 0.00465, so 20000 runs of one call
 * give the 93.00 of the sample. An agent rereads its history on each call, so the input grows by
 * DELTA per step and DELTA is multiplied by 0 + 1 + … + (n − 1) = n(n − 1) ÷ 2. With n = 3 that is
 * 3600 + 1650 = 5250 input tokens, or US$ 0.0225 per run once 450 output tokens are added. The
 * setup of ag-06 repeats E0 and DELTA as its own literals, so a change here does not reach it.
 */
const CUSTOS = py`
  E0, DELTA, SAIDA_PASSO = 1200, 550, 150  # tokens do agente
  E_WORKFLOW, S_WORKFLOW = 1000, 110  # tokens de uma chamada do workflow
  P_IN, P_OUT = 3 / 1e6, 15 / 1e6  # US$ por token (ilustrativos)
`;

/**
 * Serves both as the example in the statement of ag-02 and as its first case, so the two cannot
 * drift apart, but the expected lines beside the example must be updated by hand. The first
 * message is a deliberate tie: fatura and cobrança give financeiro two points, mudar and plano
 * give comercial two. Financeiro wins because it comes first in the dictionary and Python's max
 * keeps the first of equal keys. The last message has no trigger and falls to humano, so each of
 * the four destinations ends with a count of 1.
 */
const QUATRO_MENSAGENS = linhas(
  'Minha fatura veio com cobrança dobrada ao mudar de plano',
  'Esqueci a senha do app',
  'Quero cancelar o plano',
  'Vocês abrem no domingo?',
);

/**
 * Shared by the example and the first case of ag-05. There are 14 successes in 20 results, so
 * pass^1 is 70.0%. Only troca and frete succeed in all four rounds, giving 2/5 = 40.0%, and all
 * but fatura succeed at least once, giving 80.0%. Independent rounds would give 0.7 to the fourth
 * power, 24.0%, and the gap to 40.0% is what the exercise shows. Fatura always fails, so it is not
 * unstable; reembolso and endereco are. The solution takes K from the first task, so each line
 * must carry the same number of results.
 */
const CINCO_TAREFAS = linhas(
  'troca: 1 1 1 1',
  'reembolso: 1 0 1 1',
  'frete: 1 1 1 1',
  'fatura: 0 0 0 0',
  'endereco: 1 1 0 1',
);

/**
 * A positional row for comTarefas, where the labels are only documentation for the type checker.
 * The three numbers in the middle share one type, so swapping them compiles and silently changes
 * the costs: chamadas feeds the workflow formula, passos is the n of the agent formula, and volume
 * multiplies both. When fixos is true the decision is workflow and risco has no effect, as in the
 * reembolso row of the second case, which is 'alto' and still a workflow. Otherwise the solution
 * compares risco with 'alto' exactly, and any other string counts as low risk.
 */
type Tarefa = readonly [
  nome: string,
  fixos: boolean,
  chamadas: number,
  passos: number,
  volume: number,
  risco: string,
];

/**
 * Turns rows into a case whose setup is Python source assigning the list tarefas. Booleans are
 * spelled out as True and False because JavaScript would print true and false, which Python does
 * not define. The row for 'depurar pipeline' becomes {'nome': 'depurar pipeline', 'passos_fixos':
 * False, 'chamadas_workflow': 1, 'passos_agente': 20, 'volume': 12, 'risco': 'baixo'}, and the
 * comma after the last item is valid in a Python list. Text goes between single quotes as it is,
 * so nome and risco must hold no single quote or backslash. The keys are the ones that the
 * statement and solution of ag-04 read.
 */
const comTarefas = (...tarefas: Tarefa[]) => ({
  setup: linhas(
    'tarefas = [',
    ...tarefas.map(
      ([nome, fixos, chamadas, passos, volume, risco]) =>
        `    {'nome': '${nome}', 'passos_fixos': ${fixos ? 'True' : 'False'}, 'chamadas_workflow': ${chamadas}, 'passos_agente': ${passos}, 'volume': ${volume}, 'risco': '${risco}'},`,
    ),
    ']',
  ),
});

/**
 * Several cases guard one rule each. In ag-01 the scripted model picks its line by the length of
 * the history, so a loop that drops an error observation gets the same line again. In ag-03 the
 * last case scores 2 and 2, and the strict comparison keeps attempt 1. In ag-04 the sample total
 * is 139.60, not the 139.61 of the rounded parts, because 93 + 35.856 + 10.746 is rounded only
 * when printed. In ag-06, with janela 4 and n = 6, only call i = 5 is compacted, from 3950 to 3700
 * tokens, hence 15450 against 15200.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ag-01',
    titulo: 'O laço ReAct com um LLM falso',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Escreva o laço de um agente. Já existem <code>max_passos</code>; <code>FERRAMENTAS</code>, um dicionário de nomes e
        funções; e <code>modelo(historico)</code>, que recebe a lista das observações e devolve uma linha de texto. Comece com
        o histórico vazio. Em cada passo, de 1 a <code>max_passos</code>, chame o modelo uma vez:
      </p>
      <ul>
        <li>
          Se a linha começa com <code>RESPOSTA:</code>, imprima <code>resposta: TEXTO</code>, com o resto dela sem os espaços
          das pontas, e saia do laço.
        </li>
        <li>
          Se não, ela é <code>AÇÃO: NOME ARGUMENTO</code>. O argumento é tudo o que vem depois do nome e de um espaço. Se ele
          é vazio, a linha é só <code>AÇÃO: NOME</code>, sem o espaço. A observação é o que a ferramenta devolve para o
          argumento. Imprima <code>passo N: NOME(ARGUMENTO) → OBSERVAÇÃO</code> e ponha a observação, e só ela, no histórico.
        </li>
      </ul>
      <p>
        Uma falha não derruba o agente: vira observação. Se a ferramenta não existe, a observação é
        <code>erro: ferramenta desconhecida NOME</code>. Se ela lança uma exceção, é <code>erro: MENSAGEM</code>.
      </p>
      <p>
        Se os passos acabarem sem resposta, imprima <code>parou: limite de M passos</code>. A última linha é sempre
        <code>chamadas ao modelo: K</code>. No primeiro caso, sai:
      </p>
      ${codigo(
        linhas(
          'passo 1: buscar(planos 20gb) → Leve 20 por R$ 49.90/mês; Max 25 por R$ 39.90/mês + adesão R$ 60',
          'passo 2: calcular(49.90*12) → 598.80',
          'passo 3: calcular(39.90*12 + 60) → 538.80',
          'resposta: O Max 25 sai mais barato no ano.',
          'chamadas ao modelo: 4',
        ),
      )}
    `,
    setup: REACT,
    casos: [
      {
        setup: py`
          ROTEIRO = [
              'AÇÃO: buscar planos 20gb',
              'AÇÃO: calcular 49.90*12',
              'AÇÃO: calcular 39.90*12 + 60',
              'RESPOSTA: O Max 25 sai mais barato no ano.',
          ]
          max_passos = 6
        `,
      },
      {
        setup: py`
          ROTEIRO = [
              'AÇÃO: pesquisar planos',
              'AÇÃO: calcular 2**10; import os',
              'AÇÃO: buscar cobertura recife',
              'RESPOSTA: Os dois têm 5G em Recife.',
          ]
          max_passos = 5
        `,
      },
      {
        setup: py`
          ROTEIRO = ['AÇÃO: buscar planos 20gb']
          max_passos = 3
        `,
      },
      {
        setup: py`
          ROTEIRO = ['AÇÃO: buscar', 'AÇÃO: calcular 1/0', 'RESPOSTA: fim']
          max_passos = 3
        `,
      },
      {
        setup: py`
          def modelo(historico):
              return f'RESPOSTA: {historico[-1]}' if historico else 'AÇÃO: calcular 49.90*12'

          max_passos = 3
        `,
      },
      {
        // A ferramenta existe, e é ela que lança um KeyError.
        setup: py`
          ENTREGAS = {101: 'a caminho', 102: 'entregue'}
          FERRAMENTAS['rastrear'] = lambda pedido: ENTREGAS[int(pedido)]
          ROTEIRO = ['AÇÃO: rastrear 102', 'AÇÃO: rastrear 999', 'RESPOSTA: O pedido 999 não existe.']
          max_passos = 3
        `,
      },
    ],
    tolerancia: null,
    template: py`
      historico = []
      print(modelo(historico))  # troque esta linha pelo laço
    `,
    dica: "nome, _, argumento = linha[5:].strip().partition(' ') separa no primeiro espaço. Ponha a chamada da ferramenta num try, com except Exception as erro.",
    solucao: py`
      def observar(nome, argumento):
          if nome not in FERRAMENTAS:
              return f'erro: ferramenta desconhecida {nome}'
          try:
              return FERRAMENTAS[nome](argumento)
          except Exception as erro:
              return f'erro: {erro}'

      historico, chamadas = [], 0
      for passo in range(1, max_passos + 1):
          linha = modelo(historico)
          chamadas += 1
          if linha.startswith('RESPOSTA:'):
              print('resposta:', linha.removeprefix('RESPOSTA:').strip())
              break
          nome, _, argumento = linha[len('AÇÃO:'):].strip().partition(' ')
          observacao = observar(nome, argumento)
          print(f'passo {passo}: {nome}({argumento}) → {observacao}')
          historico.append(observacao)
      else:  # o laço acabou sem break
          print(f'parou: limite de {max_passos} passos')
      print(f'chamadas ao modelo: {chamadas}')
    `,
  },
  {
    id: 'ag-02',
    titulo: 'Roteamento para especialistas',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Antes de pagar um modelo para rotear, vale ter um baseline de palavras-chave. Cada linha não vazia da entrada é a
        mensagem de um cliente. As palavras dela são o que <code>\\w+</code> encontra na linha em minúsculas. Cada especialista
        tem os seus gatilhos:
      </p>
      <ul>
        <li><code>financeiro</code>: boleto, fatura, cobrança, pagamento;</li>
        <li><code>suporte</code>: senha, login, app, erro;</li>
        <li><code>comercial</code>: cancelar, plano, mudar.</li>
      </ul>
      <p>
        Cada palavra que é um gatilho vale um ponto para o especialista, também as repetidas. Vence quem tem mais pontos; no
        empate, quem vem antes na lista. Se ninguém pontua, o destino é <code>humano</code>.
      </p>
      <p>
        Numere as mensagens a partir de 1. Para cada uma, imprima o destino e os gatilhos do vencedor, na ordem da mensagem e
        com as repetições. No fim, imprima quantas foram para cada um dos quatro destinos, mesmo que zero.
      </p>
      ${exemplo({
        stdin: QUATRO_MENSAGENS,
        esperado: linhas(
          '1: financeiro (gatilhos: fatura, cobrança)',
          '2: suporte (gatilhos: senha, app)',
          '3: comercial (gatilhos: cancelar, plano)',
          '4: humano (nenhum gatilho)',
          'financeiro: 1 | suporte: 1 | comercial: 1 | humano: 1',
        ),
      })}
    `,
    setup: '',
    casos: [
      { stdin: QUATRO_MENSAGENS },
      {
        stdin: linhas(
          'O app dá erro quando tento pagar o boleto',
          '',
          'Erro erro erro no login',
          'Quero mudar de plano e cancelar a fatura extra',
        ),
      },
      { stdin: linhas('Bom dia') },
      { stdin: linhas('Esqueci a senha!') },
      { stdin: linhas('Quero cancelar a fatura') },
    ],
    tolerancia: null,
    template: py`
      import re
      import sys

      for linha in sys.stdin:
          print(linha.strip())  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Guarde os gatilhos num dicionário, na ordem do enunciado, e monte a lista de palavras achadas de cada especialista. No empate, max(..., key=...) fica com o primeiro.',
    solucao: py`
      import re
      import sys

      GATILHOS = {
          'financeiro': {'boleto', 'fatura', 'cobrança', 'pagamento'},
          'suporte': {'senha', 'login', 'app', 'erro'},
          'comercial': {'cancelar', 'plano', 'mudar'},
      }

      mensagens = [linha for linha in sys.stdin if linha.strip()]
      contagem = dict.fromkeys([*GATILHOS, 'humano'], 0)
      for n, mensagem in enumerate(mensagens, 1):
          palavras = re.findall(r'\w+', mensagem.lower())
          achados = {nome: [p for p in palavras if p in gatilhos] for nome, gatilhos in GATILHOS.items()}
          destino = max(achados, key=lambda nome: len(achados[nome]))
          if achados[destino]:
              motivo = 'gatilhos: ' + ', '.join(achados[destino])
          else:
              destino, motivo = 'humano', 'nenhum gatilho'
          contagem[destino] += 1
          print(f'{n}: {destino} ({motivo})')
      print(' | '.join(f'{destino}: {quantas}' for destino, quantas in contagem.items()))
    `,
  },
  {
    id: 'ag-03',
    titulo: 'Avaliador-otimizador com limite de tentativas',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um gerador reescreve a resposta a um cliente até o avaliador aprová-la. As versões dele já estão, em ordem, na lista
        <code>rascunhos</code>. A função <code>avaliar(texto)</code> devolve o par (nota de 0 a 4, lista das falhas). Também
        existem <code>limiar</code> e <code>max_tentativas</code>.
      </p>
      <p>
        Avalie no máximo <code>max_tentativas</code> rascunhos, numerados a partir de 1. Para cada um, imprima a nota e, só se
        houver, as falhas. Assim que uma nota for maior ou igual a <code>limiar</code>, anuncie a aprovação e pare. No primeiro
        caso, sai:
      </p>
      ${codigo(
        linhas(
          'tentativa 1: nota 1/4 (falhas: sem valor em R$, sem prazo, promessa proibida)',
          'tentativa 2: nota 2/4 (falhas: sem valor em R$, sem prazo)',
          'tentativa 3: nota 4/4',
          'aprovado na tentativa 3',
        ),
      )}
      <p>
        Se nenhum dos avaliados passar, o de maior nota vai para uma pessoa; no empate, o mais antigo. A última linha fica
        <code>não passou: enviar para revisão humana a tentativa N (nota X/4)</code>.
      </p>
    `,
    setup: AVALIADOR,
    casos: [
      {
        setup: py`
          rascunhos = [
              'Garantimos a troca!',
              'A troca é feita em até 7 dias.',
              'O prazo de troca é de 7 dias, e o frete de R$ 15 é por nossa conta.',
          ]
          limiar, max_tentativas = 4, 3
        `,
      },
      {
        setup: py`
          rascunhos = [
              'Garantimos reembolso.',
              'O reembolso sai em breve.',
              'O reembolso de R$ 80 sai no prazo de 5 dias.',
          ]
          limiar, max_tentativas = 4, 2
        `,
      },
      {
        setup: py`
          rascunhos = ['O prazo é de 2 dias úteis e custa R$ 9,90.', 'outro']
          limiar, max_tentativas = 3, 5
        `,
      },
      {
        setup: py`
          rascunhos = ['A troca é grátis.', 'O reembolso sai em breve.']
          limiar, max_tentativas = 4, 2
        `,
      },
    ],
    tolerancia: null,
    template: py`
      nota, falhas = avaliar(rascunhos[0])
      print(nota)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'enumerate(rascunhos[:max_tentativas], 1) numera as tentativas e respeita o limite. Só troque o melhor quando a nota for estritamente maior.',
    solucao: py`
      melhor, melhor_nota = None, -1
      for n, texto in enumerate(rascunhos[:max_tentativas], 1):
          nota, falhas = avaliar(texto)
          detalhe = f" (falhas: {', '.join(falhas)})" if falhas else ''
          print(f'tentativa {n}: nota {nota}/4{detalhe}')
          if nota > melhor_nota:
              melhor, melhor_nota = n, nota
          if nota >= limiar:
              print(f'aprovado na tentativa {n}')
              break
      else:  # o laço acabou sem break
          print(f'não passou: enviar para revisão humana a tentativa {melhor} (nota {melhor_nota}/4)')
    `,
  },
  {
    id: 'ag-04',
    titulo: 'Workflow ou agente? A conta de cada tarefa',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a diretoria quer "agentes em tudo". Você vai à reunião com uma decisão para cada tarefa e a
        conta de um dia.
      </p>
      <p>
        Cada dicionário da lista <code>tarefas</code> tem <code>nome</code>, <code>passos_fixos</code> (booleano),
        <code>chamadas_workflow</code>, <code>passos_agente</code> (o n abaixo), <code>volume</code> (execuções por dia) e
        <code>risco</code> (<code>'baixo'</code> ou <code>'alto'</code>). As constantes em maiúsculas já existem. Uma execução
        custa, em dólares:
      </p>
      <ul>
        <li>no workflow, <code>chamadas_workflow × (E_WORKFLOW × P_IN + S_WORKFLOW × P_OUT)</code>;</li>
        <li>no agente, <code>(n × E0 + DELTA × n(n − 1) ÷ 2) × P_IN + n × SAIDA_PASSO × P_OUT</code>.</li>
      </ul>
      <p>
        Com passos fixos, a decisão é <code>workflow</code>, qualquer que seja o risco. Sem eles, é
        <code>agente com aprovação humana</code> se o risco é alto, e <code>agente</code> se não é. A aprovação não muda o custo.
      </p>
      <p>
        Imprima, para cada tarefa, os dois custos por dia e a decisão. No fim, a soma das opções escolhidas e a de tudo como
        agente. Use 2 casas, e só arredonde ao imprimir. No primeiro caso, sai:
      </p>
      ${codigo(
        linhas(
          'triagem de chamados: workflow US$ 93.00/dia, agente US$ 450.00/dia → workflow',
          'investigar fraude: workflow US$ 2.98/dia, agente US$ 35.86/dia → agente com aprovação humana',
          'pesquisa de mercado: workflow US$ 0.84/dia, agente US$ 10.75/dia → agente',
          'total da escolha: US$ 139.60/dia (tudo como agente: US$ 496.60/dia)',
        ),
      )}
    `,
    setup: CUSTOS,
    casos: [
      comTarefas(
        ['triagem de chamados', true, 1, 3, 20000, 'baixo'],
        ['investigar fraude', false, 2, 9, 320, 'alto'],
        ['pesquisa de mercado', false, 3, 12, 60, 'baixo'],
      ),
      comTarefas(['resposta com RAG', true, 2, 4, 10000, 'baixo'], ['reembolso', true, 2, 5, 800, 'alto']),
      comTarefas(['depurar pipeline', false, 1, 20, 12, 'baixo']),
    ],
    tolerancia: null,
    template: py`
      for tarefa in tarefas:
          print(tarefa['nome'])  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Escreva uma função de custo para cada opção e multiplique pelo volume. Na decisão, teste passos_fixos antes do risco.',
    solucao: py`
      def custo_workflow(chamadas):
          return chamadas * (E_WORKFLOW * P_IN + S_WORKFLOW * P_OUT)

      def custo_agente(n):
          entrada = n * E0 + DELTA * n * (n - 1) / 2
          return entrada * P_IN + n * SAIDA_PASSO * P_OUT

      total_escolha = total_agente = 0
      for tarefa in tarefas:
          workflow = custo_workflow(tarefa['chamadas_workflow']) * tarefa['volume']
          agente = custo_agente(tarefa['passos_agente']) * tarefa['volume']
          if tarefa['passos_fixos']:
              decisao = 'workflow'
          elif tarefa['risco'] == 'alto':
              decisao = 'agente com aprovação humana'
          else:
              decisao = 'agente'
          total_escolha += workflow if decisao == 'workflow' else agente
          total_agente += agente
          print(f"{tarefa['nome']}: workflow US$ {workflow:.2f}/dia, agente US$ {agente:.2f}/dia → {decisao}")
      print(f'total da escolha: US$ {total_escolha:.2f}/dia (tudo como agente: US$ {total_agente:.2f}/dia)')
    `,
  },
  {
    id: 'ag-05',
    titulo: 'pass^k: acerta uma vez ou sempre?',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um agente fez cada tarefa K vezes. Cada linha não vazia da entrada traz o nome de uma tarefa, dois-pontos e os K
        resultados: 1 para sucesso e 0 para falha. Imprima:
      </p>
      <ul>
        <li>o número de tarefas e o de rodadas;</li>
        <li><code>pass^1</code>, a média de todos os resultados;</li>
        <li><code>pass^K</code>, a fração das tarefas certas em todas as rodadas;</li>
        <li><code>pass@K</code>, a fração das certas em pelo menos uma;</li>
        <li>o pass^1, sem arredondar, elevado a K;</li>
        <li>
          as tarefas instáveis, que têm acertos e erros, na ordem da entrada. Se não houver, <code>instáveis: nenhuma</code>.
        </li>
      </ul>
      <p>Nos rótulos, troque K pelo número de rodadas. As porcentagens usam o formato <code>.1%</code>.</p>
      ${exemplo({
        stdin: CINCO_TAREFAS,
        esperado: linhas(
          'tarefas: 5, rodadas: 4',
          'pass^1: 70.0%',
          'pass^4: 40.0%',
          'pass@4: 80.0%',
          'se fossem independentes: 24.0%',
          'instáveis: reembolso, endereco',
        ),
      })}
    `,
    setup: '',
    casos: [
      { stdin: CINCO_TAREFAS },
      { stdin: linhas('a: 1 1', 'b: 1 1', '', 'c: 1 1') },
      { stdin: linhas('busca: 0 1 0', 'resumo: 1 1 1') },
    ],
    tolerancia: null,
    template: py`
      import sys

      for linha in sys.stdin:
          print(linha.strip())  # só para ver os dados: apague antes de enviar
    `,
    dica: "linha.split(':', 1) separa o nome dos resultados. Com uma lista de inteiros por tarefa, all diz se ela deu certo sempre, e any, se deu alguma vez.",
    solucao: py`
      import sys

      tarefas = []
      for linha in sys.stdin:
          if linha.strip():
              nome, resultados = linha.split(':', 1)
              tarefas.append((nome.strip(), [int(r) for r in resultados.split()]))

      n, k = len(tarefas), len(tarefas[0][1])
      pass_1 = sum(sum(r) for _, r in tarefas) / (n * k)
      instaveis = [nome for nome, r in tarefas if any(r) and not all(r)]
      print(f'tarefas: {n}, rodadas: {k}')
      print(f'pass^1: {pass_1:.1%}')
      print(f'pass^{k}: {sum(all(r) for _, r in tarefas) / n:.1%}')
      print(f'pass@{k}: {sum(any(r) for _, r in tarefas) / n:.1%}')
      print(f'se fossem independentes: {pass_1 ** k:.1%}')
      print('instáveis:', ', '.join(instaveis) or 'nenhuma')
    `,
  },
  {
    id: 'ag-06',
    titulo: 'Quanto a compactação do histórico economiza',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a conta do agente dobrou, e alguém propõe compactar o histórico. Antes de programar isso,
        você usa o log de ontem para estimar a economia.
      </p>
      <p>
        A lista <code>chamadas</code> traz o número n de chamadas ao modelo de cada tarefa. Também existem <code>E0</code>,
        <code>DELTA</code>, <code>RESUMO</code> e <code>janela</code>. Na chamada i, de 0 a n − 1, o histórico tem i registros,
        e a entrada é:
      </p>
      <ul>
        <li>com o histórico cheio, <code>E0 + DELTA × i</code>;</li>
        <li>
          compactando, a mesma coisa enquanto <code>i ≤ janela</code>, e <code>E0 + DELTA × janela + RESUMO</code> daí em
          diante.
        </li>
      </ul>
      <p>
        Para cada tarefa, imprima os dois totais de tokens, inteiros, e a economia, 1 − compacto ÷ cheio, no formato
        <code>.1%</code>. Ela vem sempre depois de um hífen, mesmo quando é zero. A última linha faz a mesma conta com as somas
        de todas as tarefas. No primeiro caso, sai:
      </p>
      ${codigo(
        linhas(
          'n=3: cheio 5250, compacto 5250 (-0.0%)',
          'n=6: cheio 15450, compacto 15200 (-1.6%)',
          'n=12: cheio 50700, compacto 37400 (-26.2%)',
          'total: cheio 71400, compacto 57850 (-19.0%)',
        ),
      )}
    `,
    setup: py`
      E0, DELTA, RESUMO = 1200, 550, 300
    `,
    casos: [
      { setup: py`janela, chamadas = 4, [3, 6, 12]` },
      { setup: py`janela, chamadas = 4, [2, 2, 3, 4, 5, 30]` },
      { setup: py`janela, chamadas = 8, [10, 40]` },
    ],
    tolerancia: null,
    template: py`
      for n in chamadas:
          print(n)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Escreva duas funções, cheio(n) e compacto(n), cada uma somando a entrada das chamadas de range(n). A economia total sai das somas, e não da média das economias.',
    solucao: py`
      def cheio(n):
          return sum(E0 + DELTA * i for i in range(n))

      def compacto(n):
          return sum(E0 + DELTA * i if i <= janela else E0 + DELTA * janela + RESUMO for i in range(n))

      def mostrar(rotulo, antes, depois):
          print(f'{rotulo}: cheio {antes}, compacto {depois} (-{1 - depois / antes:.1%})')

      for n in chamadas:
          mostrar(f'n={n}', cheio(n), compacto(n))
      mostrar('total', sum(map(cheio, chamadas)), sum(map(compacto, chamadas)))
    `,
  },
];
