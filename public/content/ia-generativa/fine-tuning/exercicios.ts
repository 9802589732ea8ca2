/*
 * Holds six Python exercises on fine-tuning as plain data, covering LoRA size, data cleaning,
 * preference losses, a triage rule and when to stop labelling. Each one joins a statement in
 * Portuguese with input code, a starter template, a hint and a model solution that prints the
 * required lines. Control passes by name: the shared setup defines helpers or data, a case then
 * sets the remaining variables, and the solution reads them, so the setup has to run before its
 * case. The output format is written twice, in the statement and in the solution's prints, and the
 * two must change together.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * A fixed seed makes each list repeatable, but the order of the random draws is part of the data:
 * adding or moving one changes the examples after it. Copies differ from their source only in case
 * or leading spaces, so strip() and lower() make them equal, while `(caso i)` keeps fresh
 * questions distinct. A normal answer has 42 characters and a long one 42 + 540 = 582. With a
 * limit of 610, a 28-character question just fits and a 29-character one does not. An answer drawn
 * as both empty and long still has 540 characters, so it counts as long.
 */
const DADOS_SFT = py`
  import random

  _PERG = ['Como troco a senha?', 'Qual é o prazo de entrega?', 'Como cancelo a assinatura?', 'Onde vejo a fatura?',
           'Como falo com um atendente?', 'O aplicativo funciona sem internet?', 'Como mudo de plano?',
           'Há desconto no plano anual?', 'Como excluo a minha conta?', 'Vocês aceitam Pix?',
           'Como atualizo o cartão?', 'Qual é o horário do suporte?']

  def _exemplos(seed, n, p_dup, p_vazio, p_longo):
      rng = random.Random(seed)
      lista = []
      for i in range(n):
          if lista and rng.random() < p_dup:
              original = rng.choice(lista)
              pergunta = original['pergunta']
              lista.append({**original, 'pergunta': rng.choice([pergunta.upper(), '  ' + pergunta, pergunta])})
              continue
          pergunta = f'{rng.choice(_PERG)} (caso {i})'
          resposta = '' if rng.random() < p_vazio else 'Resposta padrão do suporte para este caso.'
          if rng.random() < p_longo:
              resposta += ' Detalhe.' * 60
          lista.append({'pergunta': pergunta, 'resposta': resposta})
      return lista
`;

/**
 * Tuples are matched to field names by position, so a new column must go in the same place in
 * both. Cases edit rows 0, 2 and 3 by index, which fixes the row order, and they modify the
 * dictionaries in place, so each case needs a freshly run setup. At 3.0 dollars, ticket
 * classification saves (3,000 − 200) × 2,000,000 × 3 ÷ 1e6 = 16,800 a month and repays 2,000 in
 * 0.1 months. In the last case it saves 5,600, and 67,200 ÷ 5,600 is exactly 12 months, which
 * still counts as fine-tuning.
 */
const NECESSIDADES = py`
  _CAMPOS = ['nome', 'conhecimento_muda', 'precisa_citar', 'formato_fixo', 'exemplos', 'volume_mes', 'tokens_instrucao']
  necessidades = [dict(zip(_CAMPOS, linha)) for linha in [
      ('politica de trocas', True, True, False, 0, 50000, 1500),
      ('classificar tickets', False, False, True, 8000, 2000000, 3000),
      ('resumo de reunioes', False, False, True, 300, 20000, 2500),
      ('extrair notas fiscais', False, False, True, 1200, 150000, 1800),
      ('duvidas de RH', False, True, False, 0, 10000, 800),
  ]]
  tokens_apos = 200
`;

/**
 * Two cases append `beta` directly after this text, so it must end with a line break. The prompts
 * cover three outcomes. For p1, r1 gains 2 and r2 loses 1, so at beta 0.1 the margin is 0.1 × 3 =
 * +0.3 and the loss 0.5544. For p2, the scores differ by 1, under the minimum of 2, so it yields
 * no pair. For p3, the preferred r7 loses 2 while r6 gains 1, giving −0.3 and 0.8544. The mean
 * loss is 0.7044, with the chosen answer ahead in 1 of 2 pairs.
 */
const SETE_RESPOSTAS = py`
  notas = {'p1': [('r1', 5), ('r2', 2), ('r3', 4)], 'p2': [('r4', 3), ('r5', 4)], 'p3': [('r6', 1), ('r7', 5)]}
  logp = {'r1': (-12.0, -14.0), 'r2': (-10.0, -9.0), 'r3': (-11.0, -11.0), 'r4': (-8.0, -8.0),
          'r5': (-9.0, -9.0), 'r6': (-7.0, -8.0), 'r7': (-15.0, -13.0)}
`;

/**
 * Many cases sit on a boundary, so small edits to their numbers can remove what they test. In
 * ft-01, the first case reaches 4 × 4,096² × 32 = 2,147,483,648 full parameters, one more than a
 * signed 32-bit integer holds, hence the int64 advice. In ft-02, blank answers become spaces,
 * which catches a solution that skips strip(). In ft-05, a gain of exactly 25.0 is not below the
 * limit and an accuracy equal to the prompt's does not pass it. In ft-06, pair y has zero size
 * effect and zero margin, so it is not counted.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ft-01',
    titulo: 'Os parâmetros de um LoRA',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>Já existem <code>modulos</code>, um dicionário que leva o nome de cada matriz adaptada ao par (d, k) das suas dimensões; o posto <code>r</code>; o número de <code>camadas</code>, todas com essas mesmas matrizes; e <code>total_modelo</code>, o número de parâmetros do modelo. Imprima, com os inteiros sem separador de milhar:</p>
      <ol>
        <li>Para cada matriz, na ordem do dicionário, os parâmetros do LoRA numa camada: <code>&lt;nome&gt;: r*(d+k) = &lt;r&gt;*(&lt;d&gt;+&lt;k&gt;) = &lt;resultado&gt;</code>.</li>
        <li><code>lora: &lt;N&gt; parametros (&lt;P&gt;% do modelo)</code>, com o total de todas as camadas e a porcentagem de <code>total_modelo</code>, com 4 casas.</li>
        <li><code>cheias: &lt;M&gt; parametros</code>, com o total dessas mesmas matrizes inteiras (d × k cada), em todas as camadas. Ele pode passar de 2 bilhões: com numpy, use <code>dtype='int64'</code>.</li>
        <li><code>o lora treina 1 a cada &lt;X&gt;</code>, em que X é M ÷ N arredondado com <code>round</code>.</li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          modulos = {'q_proj': (4096, 4096), 'k_proj': (4096, 4096), 'v_proj': (4096, 4096), 'o_proj': (4096, 4096)}
          r, camadas, total_modelo = 8, 32, 7_000_000_000
        `,
      },
      {
        setup: py`
          modulos = {'q_proj': (4096, 4096), 'k_proj': (4096, 1024), 'v_proj': (4096, 1024), 'o_proj': (4096, 4096)}
          r, camadas, total_modelo = 16, 32, 8_000_000_000
        `,
      },
      {
        setup: py`
          modulos = {'q_proj': (2048, 2048), 'v_proj': (2048, 2048), 'up_proj': (2048, 8192)}
          r, camadas, total_modelo = 4, 16, 1_200_000_000
        `,
      },
      {
        setup: py`
          modulos = {'q_proj': (1024, 1024)}
          r, camadas, total_modelo = 3, 12, 350_000_000
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for nome, (d, k) in modulos.items():
          print(nome, d, k)
    `,
    dica: 'Numa camada, o LoRA tem r × (d + k) parâmetros por matriz, e a matriz cheia, d × k. Some os de uma camada e multiplique pelas camadas no fim.',
    solucao: py`
      lora = cheias = 0
      for nome, (d, k) in modulos.items():
          parametros = r * (d + k)
          print(f'{nome}: r*(d+k) = {r}*({d}+{k}) = {parametros}')
          lora += parametros * camadas
          cheias += d * k * camadas

      print(f'lora: {lora} parametros ({100 * lora / total_modelo:.4f}% do modelo)')
      print(f'cheias: {cheias} parametros')
      print(f'o lora treina 1 a cada {round(cheias / lora)}')
    `,
  },
  {
    id: 'ft-02',
    titulo: 'Limpar os dados de SFT sem vazar para a validação',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>Já existem <code>exemplos</code>, uma lista de dicionários com <code>pergunta</code> e <code>resposta</code>, e o limite <code>max_chars</code>. Para comparar perguntas, normalize-as com <code>strip()</code> e <code>lower()</code>.</p>
      <ol>
        <li>Percorra os exemplos em ordem. Descarte os <em>sem resposta</em> (vazia depois do <code>strip()</code>). Dos que sobram, descarte os <em>longos</em> (<code>len(pergunta) + len(resposta)</code> acima de <code>max_chars</code>). O resto é a lista dos válidos.</li>
        <li>Entre os válidos, descarte os <em>duplicados</em>: fica só o primeiro de cada pergunta normalizada. O resto é a lista limpa.</li>
        <li>Para separar uma lista, mande para a validação os itens cuja posição i, contada de 0, tem <code>i % 5 == 4</code>. Os outros são o treino.</li>
        <li>Conte quantas perguntas normalizadas distintas aparecem no treino e também na validação. Faça isso separando a lista limpa e, de novo, separando a dos válidos.</li>
      </ol>
      <p>Imprima estas linhas. Cada descarte conta num motivo só, e <code>treino</code> e <code>validacao</code> são os da lista limpa:</p>
      ${codigo(py`
        entrada: <total de exemplos>
        sem resposta: <quantos>
        longos: <quantos>
        duplicados: <quantos>
        treino: <quantos>
        validacao: <quantos>
        em comum (deduplicando antes): <na lista limpa>
        em comum (se separasse sem deduplicar): <na dos válidos>
      `)}
    `,
    setup: DADOS_SFT,
    casos: [
      { setup: 'exemplos = _exemplos(14, 30, 0.25, 0.1, 0.1)\nmax_chars = 300' },
      { setup: 'exemplos = _exemplos(5, 25, 0.35, 0.05, 0.2)\nmax_chars = 300' },
      {
        setup: py`
          exemplos = [{**e, 'resposta': e['resposta'] or '  '} for e in _exemplos(3, 12, 0.0, 0.2, 0.0)]
          max_chars = 200
        `,
      },
      { setup: 'exemplos = _exemplos(5, 25, 0.35, 0.05, 0.2)\nmax_chars = 610' },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for exemplo in exemplos:
          print(repr(exemplo['pergunta']), len(exemplo['resposta']))
    `,
    dica: 'Mantenha duas listas no laço, a dos válidos e a limpa. Escreva uma função que separa uma lista por i % 5 e cruza os dois conjuntos de perguntas normalizadas com &.',
    solucao: py`
      def chave(exemplo):
          return exemplo['pergunta'].strip().lower()

      def separar(lista):
          return [e for i, e in enumerate(lista) if i % 5 != 4], lista[4::5]

      def em_comum(lista):
          treino, validacao = separar(lista)
          return len({chave(e) for e in treino} & {chave(e) for e in validacao})

      sem_resposta = longos = 0
      validos, limpos, vistas = [], [], set()
      for exemplo in exemplos:
          if not exemplo['resposta'].strip():
              sem_resposta += 1
          elif len(exemplo['pergunta']) + len(exemplo['resposta']) > max_chars:
              longos += 1
          else:
              validos.append(exemplo)
              if chave(exemplo) not in vistas:
                  vistas.add(chave(exemplo))
                  limpos.append(exemplo)

      treino, validacao = separar(limpos)
      print(f'entrada: {len(exemplos)}')
      print(f'sem resposta: {sem_resposta}')
      print(f'longos: {longos}')
      print(f'duplicados: {len(validos) - len(limpos)}')
      print(f'treino: {len(treino)}')
      print(f'validacao: {len(validacao)}')
      print(f'em comum (deduplicando antes): {em_comum(limpos)}')
      print(f'em comum (se separasse sem deduplicar): {em_comum(validos)}')
    `,
  },
  {
    id: 'ft-03',
    titulo: 'Pares de preferência e a perda do DPO',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>Já existem <code>notas</code>, que leva cada prompt a uma lista de pares (resposta, nota do anotador); <code>logp</code>, que leva cada resposta ao par (log-probabilidade no modelo em treino, log-probabilidade na referência); <code>beta</code>; e o <code>np</code>. Os prompts saem na ordem do dicionário.</p>
      <ol>
        <li>Em cada prompt, a escolhida é a resposta de maior nota, e a rejeitada, a de menor. No empate, vale a primeira da lista. Se a diferença entre as duas notas é menor que 2, o prompt não dá par: imprima <code>ignorado: &lt;prompt&gt; (notas muito proximas)</code>.</li>
        <li>Senão, calcule o ganho de cada uma, modelo − referência. A margem é m = beta × (ganho da escolhida − ganho da rejeitada), e a perda, log(1 + e<sup>−m</sup>), que é <code>np.logaddexp(0, -m)</code>. Imprima <code>&lt;prompt&gt;: escolhida=&lt;resposta&gt; rejeitada=&lt;resposta&gt; margem=&lt;m&gt; perda=&lt;perda&gt;</code>, a margem com sinal e 3 casas (<code>+.3f</code>) e a perda com 4.</li>
        <li>No fim, imprima <code>perda media: &lt;média&gt;</code>, com 4 casas, e, em outra linha, <code>a escolhida vence em &lt;A&gt; de &lt;N&gt; pares</code>, em que A conta as margens acima de 0. Se não houve nenhum par, imprima no lugar das duas só <code>nenhum par para treinar</code>.</li>
      </ol>
    `,
    setup: 'import numpy as np',
    casos: [
      { setup: `${SETE_RESPOSTAS}beta = 0.1` },
      { setup: `${SETE_RESPOSTAS}beta = 0.5` },
      {
        setup: py`
          notas = {'a': [('x', 3), ('y', 3)], 'b': [('z', 4), ('w', 4)]}
          logp = {'x': (-1.0, -1.0), 'y': (-2.0, -2.0), 'z': (-3.0, -3.0), 'w': (-4.0, -4.0)}
          beta = 0.1
        `,
      },
      {
        setup: py`
          notas = {'q': [('bom', 5), ('ruim', 3), ('longo', 5), ('vago', 3)]}
          logp = {'bom': (-20.0, -30.0), 'ruim': (-25.0, -20.0), 'longo': (-40.0, -41.0), 'vago': (-9.0, -11.0)}
          beta = 0.1
        `,
      },
      {
        setup: py`
          notas = {'p': [('s', 2), ('t', 5)]}
          logp = {'s': (-3.0, -4.0), 't': (-5.0, -6.0)}
          beta = 0.1
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for prompt, respostas in notas.items():
          print(prompt, respostas)
    `,
    dica: 'max e min, com key na nota, devolvem a primeira no empate. O ganho de uma resposta diz quanto o modelo em treino gosta dela a mais que a referência.',
    solucao: py`
      def ganho(resposta):
          modelo, referencia = logp[resposta]
          return modelo - referencia

      margens, perdas = [], []
      for prompt, respostas in notas.items():
          escolhida, maior = max(respostas, key=lambda par: par[1])
          rejeitada, menor = min(respostas, key=lambda par: par[1])
          if maior - menor < 2:
              print(f'ignorado: {prompt} (notas muito proximas)')
              continue
          margem = beta * (ganho(escolhida) - ganho(rejeitada))
          perda = np.logaddexp(0, -margem)
          margens.append(margem)
          perdas.append(perda)
          print(f'{prompt}: escolhida={escolhida} rejeitada={rejeitada} margem={margem:+.3f} perda={perda:.4f}')

      if margens:
          print(f'perda media: {np.mean(perdas):.4f}')
          print(f'a escolhida vence em {sum(m > 0 for m in margens)} de {len(margens)} pares')
      else:
          print('nenhum par para treinar')
    `,
  },
  {
    id: 'ft-04',
    titulo: 'Prompt, RAG ou fine-tuning?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p><strong>Contexto:</strong> cinco times da empresa pediram um fine-tuning. Antes de alugar uma GPU, você faz a triagem. A conta é simplificada: supõe que o modelo ajustado cobra o mesmo preço por token.</p>
      <p>Já existe <code>necessidades</code>, uma lista de dicionários com <code>nome</code>, <code>conhecimento_muda</code>, <code>precisa_citar</code>, <code>formato_fixo</code>, <code>exemplos</code> (quantos há rotulados), <code>volume_mes</code> (requisições) e <code>tokens_instrucao</code>. Existem também <code>tokens_apos</code>, o tamanho da instrução depois do fine-tuning; <code>preco_entrada</code>, em dólares por milhão de tokens; e <code>custo_treino</code>, em dólares, pago uma vez. Imprima uma linha por necessidade, em ordem, pela primeira regra que servir:</p>
      <ol>
        <li>O conhecimento muda ou é preciso citar: <code>&lt;nome&gt;: RAG (o conhecimento muda ou precisa de fonte)</code>.</li>
        <li>O formato é fixo, há pelo menos 500 exemplos e o volume é de pelo menos 100.000 por mês. Calcule a economia mensal, (<code>tokens_instrucao</code> − <code>tokens_apos</code>) × <code>volume_mes</code> × <code>preco_entrada</code> ÷ 1.000.000, e em quantos meses ela paga o treino. Até 12 meses: <code>&lt;nome&gt;: fine-tuning (economia de US$ &lt;economia&gt;/mes; o treino se paga em &lt;meses&gt; meses)</code>. Acima disso: <code>&lt;nome&gt;: prompt (o fine-tuning so se pagaria em &lt;meses&gt; meses)</code>. A economia sai com 2 casas, sem separador de milhar, e os meses, com 1.</li>
        <li>Nos outros casos: <code>&lt;nome&gt;: prompt (comece pelo prompt com exemplos)</code>.</li>
      </ol>
      <p>A última linha conta as decisões: <code>resumo: RAG=&lt;a&gt; fine-tuning=&lt;b&gt; prompt=&lt;c&gt;</code>.</p>
    `,
    setup: NECESSIDADES,
    casos: [
      { setup: 'preco_entrada, custo_treino = 3.0, 2000' },
      {
        setup: py`
          preco_entrada, custo_treino = 0.25, 5000
          necessidades[0]['precisa_citar'] = False
          necessidades[2]['volume_mes'] = 200000
        `,
      },
      {
        setup: py`
          preco_entrada, custo_treino = 1.0, 100000
          necessidades[2]['exemplos'] = 3000
          necessidades[3]['exemplos'] = 500
        `,
      },
      {
        setup: py`
          preco_entrada, custo_treino = 1.0, 67200
          necessidades[2].update(exemplos=600, volume_mes=100000)
          necessidades[3]['formato_fixo'] = False
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for n in necessidades:
          print(n['nome'], n['exemplos'], n['volume_mes'])
    `,
    dica: 'Conte as decisões num dicionário. A economia vem de mandar menos tokens de instrução em cada requisição, todo mês.',
    solucao: py`
      def decidir(n):
          if n['conhecimento_muda'] or n['precisa_citar']:
              return 'RAG', 'o conhecimento muda ou precisa de fonte'
          if n['formato_fixo'] and n['exemplos'] >= 500 and n['volume_mes'] >= 100_000:
              economia = (n['tokens_instrucao'] - tokens_apos) * n['volume_mes'] * preco_entrada / 1e6
              meses = custo_treino / economia
              if meses <= 12:
                  return 'fine-tuning', f'economia de US$ {economia:.2f}/mes; o treino se paga em {meses:.1f} meses'
              return 'prompt', f'o fine-tuning so se pagaria em {meses:.1f} meses'
          return 'prompt', 'comece pelo prompt com exemplos'

      contagem = {'RAG': 0, 'fine-tuning': 0, 'prompt': 0}
      for n in necessidades:
          decisao, motivo = decidir(n)
          contagem[decisao] += 1
          print(f"{n['nome']}: {decisao} ({motivo})")
      print('resumo:', ' '.join(f'{decisao}={vezes}' for decisao, vezes in contagem.items()))
    `,
  },
  {
    id: 'ft-05',
    titulo: 'Quando parar de anotar',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>Já existem <code>curva</code>, um dicionário que leva o número de exemplos, em ordem crescente, à acurácia em produção (de 0 a 1); <code>base_prompt</code>, a acurácia do melhor prompt; e <code>limiar</code>, o menor ganho que paga a anotação, em pontos percentuais por 100 exemplos novos. Imprima:</p>
      <ol>
        <li>Para cada dois pontos seguidos da curva, <code>&lt;n1&gt; -&gt; &lt;n2&gt;: &lt;G&gt; pontos (&lt;P&gt; por 100 exemplos)</code>. G é o ganho em pontos percentuais, e P = G ÷ (n2 − n1) × 100. Os dois saem com sinal e 1 casa (<code>+.1f</code>).</li>
        <li><code>passa o prompt a partir de: &lt;n&gt;</code>, com o primeiro n cuja acurácia fica acima de <code>base_prompt</code>, ou <code>nunca passa o prompt</code>.</li>
        <li><code>pare de anotar em: &lt;n&gt;</code>, com o n1 do primeiro segmento cujo P, sem arredondar, fica abaixo de <code>limiar</code>, ou <code>ainda vale anotar</code>.</li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          curva = {50: 0.532, 100: 0.652, 200: 0.675, 500: 0.712, 1000: 0.704, 2000: 0.71}
          base_prompt, limiar = 0.66, 1.0
        `,
      },
      { setup: 'curva = {100: 0.61, 300: 0.70, 600: 0.78, 1000: 0.82}\nbase_prompt, limiar = 0.75, 0.5' },
      { setup: 'curva = {100: 0.50, 200: 0.56, 400: 0.60}\nbase_prompt, limiar = 0.60, 1.0' },
      { setup: 'curva = {100: 0.25, 200: 0.50, 700: 0.75}\nbase_prompt, limiar = 0.50, 25.0' },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for n, acuracia in curva.items():
          print(n, acuracia)
    `,
    dica: 'Com pontos = list(curva.items()), zip(pontos, pontos[1:]) junta cada ponto ao seguinte. O formato +.1f escreve também o sinal de mais.',
    solucao: py`
      pontos = list(curva.items())
      fracos = []
      for (n1, a1), (n2, a2) in zip(pontos, pontos[1:]):
          ganho = 100 * (a2 - a1)
          por_100 = ganho / (n2 - n1) * 100
          print(f'{n1} -> {n2}: {ganho:+.1f} pontos ({por_100:+.1f} por 100 exemplos)')
          if por_100 < limiar:
              fracos.append(n1)

      passam = [n for n, acuracia in pontos if acuracia > base_prompt]
      print(f'passa o prompt a partir de: {passam[0]}' if passam else 'nunca passa o prompt')
      print(f'pare de anotar em: {fracos[0]}' if fracos else 'ainda vale anotar')
    `,
  },
  {
    id: 'ft-06',
    titulo: 'A margem do DPO e a do R-DPO',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p><strong>Contexto:</strong> depois de um DPO, o assistente ficou prolixo. Você desconfia de que os anotadores escolheram as respostas mais longas, e vai medir quanto o tamanho pesa em cada par.</p>
      <p>Já existem <code>pares</code>, <code>beta</code>, <code>alfa</code> (por token) e o <code>np</code>. Cada par é um dicionário com o <code>id</code>; as log-probabilidades da escolhida na política em treino e na referência, <code>pol_w</code> e <code>ref_w</code>; as da rejeitada, <code>pol_l</code> e <code>ref_l</code>; e os tamanhos em tokens, <code>tam_w</code> e <code>tam_l</code>.</p>
      <ol>
        <li>Em cada par, a margem do DPO é m = beta × ((pol_w − ref_w) − (pol_l − ref_l)). A parte do tamanho é t = alfa × (tam_w − tam_l), e a margem do R-DPO, m + t. A perda de uma margem é <code>np.logaddexp(0, -margem)</code>. Imprima <code>&lt;id&gt;: dpo=&lt;margem&gt; (perda &lt;perda&gt;) rdpo=&lt;margem&gt; (perda &lt;perda&gt;)</code>, tudo com 3 casas e as margens com sinal (<code>+.3f</code>).</li>
        <li>Imprima <code>perda media: dpo=&lt;média&gt; rdpo=&lt;média&gt;</code>, com 4 casas.</li>
        <li>Imprima <code>a escolhida e mais longa em &lt;k&gt; de &lt;n&gt; pares</code>. Tamanhos iguais não contam.</li>
        <li>Imprima <code>o tamanho explica mais de metade da margem em &lt;j&gt; pares</code>, contando aqueles em que |t| é maior que |m + t| ÷ 2.</li>
      </ol>
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          pares = [
              dict(id='a', pol_w=-40.0, ref_w=-44.0, pol_l=-20.0, ref_l=-21.0, tam_w=420, tam_l=180),
              dict(id='b', pol_w=-30.0, ref_w=-31.0, pol_l=-32.0, ref_l=-30.0, tam_w=250, tam_l=260),
              dict(id='c', pol_w=-55.0, ref_w=-60.0, pol_l=-25.0, ref_l=-26.0, tam_w=600, tam_l=220),
          ]
          beta, alfa = 0.1, 0.002
        `,
      },
      {
        setup: py`
          pares = [
              dict(id='x', pol_w=-10.0, ref_w=-12.0, pol_l=-15.0, ref_l=-14.0, tam_w=100, tam_l=300),
              dict(id='y', pol_w=-18.0, ref_w=-18.0, pol_l=-18.0, ref_l=-18.0, tam_w=200, tam_l=200),
          ]
          beta, alfa = 0.5, 0.01
        `,
      },
      {
        setup: py`
          pares = [dict(id='p1', pol_w=-80.0, ref_w=-90.0, pol_l=-40.0, ref_l=-41.0, tam_w=800, tam_l=300)]
          beta, alfa = 0.1, 0.0
        `,
      },
      {
        setup: py`
          pares = [
              dict(id='d', pol_w=-55.0, ref_w=-60.0, pol_l=-25.0, ref_l=-26.0, tam_w=600, tam_l=450),
              dict(id='e', pol_w=-30.0, ref_w=-25.0, pol_l=-20.0, ref_l=-25.0, tam_w=200, tam_l=250),
              dict(id='f', pol_w=-41.0, ref_w=-42.0, pol_l=-33.0, ref_l=-33.0, tam_w=400, tam_l=150),
          ]
          beta, alfa = 0.1, 0.002
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for p in pares:
          print(p['id'], p['tam_w'], p['tam_l'])
    `,
    dica: 'Calcule a parte do tamanho uma vez por par e some-a à margem do DPO. Ela não é multiplicada por beta.',
    solucao: py`
      perdas_dpo, perdas_rdpo = [], []
      mais_longas = explicados = 0
      for p in pares:
          dpo = beta * ((p['pol_w'] - p['ref_w']) - (p['pol_l'] - p['ref_l']))
          do_tamanho = alfa * (p['tam_w'] - p['tam_l'])
          rdpo = dpo + do_tamanho
          perdas_dpo.append(np.logaddexp(0, -dpo))
          perdas_rdpo.append(np.logaddexp(0, -rdpo))
          mais_longas += p['tam_w'] > p['tam_l']
          explicados += abs(do_tamanho) > abs(rdpo) / 2
          print(f"{p['id']}: dpo={dpo:+.3f} (perda {perdas_dpo[-1]:.3f}) rdpo={rdpo:+.3f} (perda {perdas_rdpo[-1]:.3f})")

      print(f'perda media: dpo={np.mean(perdas_dpo):.4f} rdpo={np.mean(perdas_rdpo):.4f}')
      print(f'a escolhida e mais longa em {mais_longas} de {len(pares)} pares')
      print(f'o tamanho explica mais de metade da margem em {explicados} pares')
    `,
  },
];
