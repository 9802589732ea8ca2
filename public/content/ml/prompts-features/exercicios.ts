/*
 * Supplies a lesson's Python exercises on using an LLM for text: filling a prompt template,
 * checking JSON answers, measuring agreement with people, and testing whether derived features
 * raise a churn model's AUC. Each exercise bundles an HTML statement, optional Python setup,
 * cases, starter code, a hint and a worked solution. Sample constants feed two places at once, the
 * example in the statement and the first entry of the cases, so what the student reads and what is
 * run cannot drift apart. Python fragments are spliced the same way into both template and
 * solution. Cases after the samples carry only input, so their results follow from the solution.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, linhas, py } from '../../texto';

/**
 * The categories arrive as "tarifa, app", out of order and with a space after the comma, so one
 * sample shows both the trimming and the sorting: split gives "tarifa" and " app", and strip plus
 * sorted gives "app, tarifa". The seven expected lines count the three blank ones. Their wording
 * repeats the f-string in the pf-01 solution, so a change to either text has to be made in both.
 * With a single complaint no separator appears here; the later cases, with two and three
 * complaints, print one and two lines of ---, because the solution prints it before each prompt
 * except the first.
 */
const umPrompt = {
  stdin: linhas('Você é analista.', 'tarifa, app', 'O app não abre.'),
  esperado: linhas(
    'Você é analista.',
    '',
    'Classifique a reclamação em uma destas categorias: app, tarifa.',
    '',
    'Responda só com JSON: {"categoria": "..."}',
    '',
    'Reclamação: "O app não abre."',
  ),
};

/**
 * The first answer passes each check; the second has an allowed category but urgency 9, outside 1
 * to 5, so the solution returns there and never looks at cancelar. One "ok" among two verdicts
 * gives "validas: 1 de 2". The order of checks matters: the three fields are tested for presence
 * before any value is read, so {"urgencia": 3} reports categoria as missing rather than raising
 * KeyError. The later cases cover JSON preceded by prose, which json.loads rejects as a whole, a
 * list that parses but is no object, and true and 2.0 as urgencies.
 */
const duasRespostas = {
  stdin: linhas(
    'app,tarifa',
    '{"categoria": "app", "urgencia": 3, "cancelar": false}',
    '{"categoria": "tarifa", "urgencia": 9, "cancelar": true}',
  ),
  esperado: linhas('1: ok', '2: urgencia invalida: 9', 'validas: 1 de 2'),
};

/**
 * Three of the four pairs match, so agreement is 0.75. Humans use app 2, tarifa 1, cobranca 1; the
 * LLM uses app 2, cobranca 2. Chance agreement is 0.5*0.5 + 0.25*0 + 0.25*0.5 = 0.375, and kappa
 * is (0.75 - 0.375) / 0.625 = 0.6. The solution sums over human labels only, which loses nothing,
 * since a label no human used contributes zero, and a Counter returns 0 for a missing key. In the
 * last case three different pairs appear once each, so the key (-count, pair) picks a -> b
 * alphabetically. A case where both sides use one identical label would divide by zero.
 */
const quatroPares = {
  stdin: linhas('app app', 'tarifa cobranca', 'cobranca cobranca', 'app app'),
  esperado: linhas('concordancia: 0.750', 'kappa: 0.600', 'mais confundido: tarifa -> cobranca (1)'),
};

/**
 * Here each line holds one rater's labels, unlike pf-03, where each line holds one pair. Positions
 * 1, 3 and 4 agree, so p_o is 0.75; p_e is 0.5*0.25 for a plus 0.5*0.75 for b, which is 0.5, and
 * kappa is 0.25 / 0.5 = 0.5. Both lines need the same number of labels, because zip stops at the
 * shorter one while n comes from the first. The last case has an LLM that answers x six times: p_o
 * and p_e are both 5/6, so kappa is 0.000 despite 83% agreement.
 */
const quatroItens = { stdin: linhas('a a b b', 'a b b b'), esperado: linhas('0.750', '0.500') };

/**
 * Each answer stops at a different point: the first is valid, the second is prose, the third uses
 * outros, which is not among this exercise's categories, and the fourth has urgency 7. One valid
 * answer in four gives 0.25. No line here fails on cancelar; the second case does that with the
 * string "sim". Unlike pf-02, a missing field and a wrong value share one verdict, because r.get
 * returns None for an absent key and None fails the same test. So {"urgencia": 2} yields
 * categoria. In the last case a boolean urgency and a JSON list leave no valid answer, and the
 * rate prints as 0.00.
 */
const quatroRespostas = {
  stdin: linhas(
    '{"categoria": "sinal", "urgencia": 4, "cancelar": true}',
    'A categoria é sinal',
    '{"categoria": "outros", "urgencia": 2, "cancelar": false}',
    '{"categoria": "plano", "urgencia": 7, "cancelar": false}',
  ),
  esperado: linhas('ok', 'nao_json', 'categoria', 'urgencia', '0.25'),
};

/**
 * Python spliced into the templates and solutions of pf-01, pf-02 and pf-07, after their import
 * sys, which it depends on. It creates a Python list called linhas, unrelated to the TypeScript
 * helper of that name. Dropping blank lines means a trailing newline adds no empty complaint or
 * answer, and positions such as linhas[0] and linhas[1] count non-blank lines only. The strip
 * touches just the ends of a line: " cobranca ,app,  atendimento,tarifa" loses its first space but
 * keeps the inner ones, so solutions that split on commas still have to strip each category.
 */
const LER_LINHAS = py`
  linhas = [linha.strip() for linha in sys.stdin if linha.strip()]
`;

/**
 * Shared by pf-04 and pf-05 so that the student's code and the solution score with the same model
 * and folds. The fixed random_state makes repeated cross_val_score calls split the rows
 * identically, so a gain reflects the added columns rather than a different shuffle; pf-04 decides
 * on gains as small as 0.01. Scaling sits inside the pipeline, so it is refitted on each training
 * part and the held-out fold never influences the mean or deviation. It also matters because the
 * regularised regression sees columns of very different sizes, such as a squared fee of up to
 * 40000. The data, df and y, must come from the exercise's setup.
 */
const VALIDACAO = py`
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import StratifiedKFold, cross_val_score
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler

  cv = StratifiedKFold(5, shuffle=True, random_state=0)
  modelo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
`;

/**
 * In stdin exercises a case supplies input text; in variaveis ones it supplies Python that builds
 * on the exercise's setup. pf-04 calls _gerar with two seeds. Its dias_desde_cancelamento is y
 * times 1 to 90, zero exactly for customers who stayed, so the 0.98 leak test must precede the
 * gain test or the column would be accepted. pf-05 already builds df in the setup; its second case
 * overwrites rows 0 to 3, since loc includes the end, with four invalid answers. There None must
 * be counted before PADRAO replaces it, and outros matches no entry of CATEGORIAS, leaving all
 * four cat_ columns at 0.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'pf-01',
    titulo: 'Um prompt para cada reclamação',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Ninguém escreve mil prompts à mão: escreve um molde e troca o texto. A primeira linha da entrada é o papel do LLM. A
        segunda traz as categorias permitidas, separadas por vírgula, às vezes com espaços sobrando. Cada linha seguinte, até o
        fim, é uma reclamação.
      </p>
      <p>
        Para cada reclamação, imprima um prompt de sete linhas, como o do exemplo. As categorias vão sem os espaços das pontas,
        em ordem alfabética e separadas por vírgula e espaço. Entre dois prompts, imprima uma linha só com <code>---</code>,
        sem linha vazia antes nem depois. Depois do último, nada.
      </p>
      ${exemplo(umPrompt)}
    `,
    setup: '',
    casos: [
      umPrompt,
      {
        stdin: linhas(
          'Você é um analista de atendimento de um banco digital.',
          ' cobranca ,app,  atendimento,tarifa',
          'Fui cobrado duas vezes.',
          'O chat demorou uma hora.',
        ),
      },
      {
        stdin: linhas(
          'Você classifica avaliações de uma loja online.',
          'produto,entrega',
          'Chegou quebrado.',
          'Atrasou dez dias.',
          'Veio a cor errada.',
        ),
      },
    ],
    tolerancia: null,
    template: py`
      import sys

      ${LER_LINHAS}
      papel, reclamacoes = linhas[0], linhas[2:]

      # Arrume as categorias de linhas[1] e imprima os prompts
    `,
    dica: "Separe com split(','), limpe com strip() e ordene. Imprima o --- antes de todo prompt, menos do primeiro. Dentro de uma f-string, as chaves do JSON se escrevem dobradas: {{ e }}.",
    solucao: py`
      import sys

      ${LER_LINHAS}
      papel, reclamacoes = linhas[0], linhas[2:]
      categorias = ', '.join(sorted(c.strip() for c in linhas[1].split(',')))

      for i, texto in enumerate(reclamacoes):
          if i > 0:
              print('---')
          print(f'{papel}\n\n'
                f'Classifique a reclamação em uma destas categorias: {categorias}.\n\n'
                f'Responda só com JSON: {{"categoria": "..."}}\n\n'
                f'Reclamação: "{texto}"')
    `,
  },
  {
    id: 'pf-02',
    titulo: 'Validando as respostas do LLM',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha traz as categorias permitidas, separadas por vírgula. Cada linha seguinte é uma resposta do LLM, que
        deveria ser um objeto JSON com <code>categoria</code> (da lista), <code>urgencia</code> (inteiro de 1 a 5) e
        <code>cancelar</code> (<code>true</code> ou <code>false</code>).
      </p>
      <p>
        Para a resposta i, contada de 1, imprima <code>i: ok</code> ou <code>i: </code> seguido do primeiro problema, nesta
        ordem:
      </p>
      <ol>
        <li><code>json invalido</code>: a linha inteira não é um JSON, ou é um JSON que não é objeto;</li>
        <li>
          <code>campo ausente: CAMPO</code>: o primeiro que faltar entre <code>categoria</code>, <code>urgencia</code> e
          <code>cancelar</code>;
        </li>
        <li><code>categoria invalida: VALOR</code>;</li>
        <li>
          <code>urgencia invalida: VALOR</code>: fora de 1 a 5 ou de outro tipo. Nem <code>true</code> nem <code>2.0</code>
          valem como inteiro;
        </li>
        <li><code>cancelar invalido: VALOR</code>: não é um booleano.</li>
      </ol>
      <p>
        VALOR sai como o <code>print</code> do Python o mostra. Na última linha, imprima <code>validas: K de N</code>.
      </p>
      ${exemplo(duasRespostas)}
    `,
    setup: '',
    casos: [
      duasRespostas,
      {
        stdin: linhas(
          'cobranca,app,atendimento,tarifa',
          '{"categoria": "cobranca", "urgencia": 5, "cancelar": true}',
          'Claro! Aqui está: {"categoria": "app", "urgencia": 2, "cancelar": false}',
          '{"categoria": "cobrança indevida", "urgencia": 4, "cancelar": false}',
          '{"categoria": "atendimento", "cancelar": false}',
          '{"categoria": "tarifa", "urgencia": "alta", "cancelar": true}',
          '{"categoria": "app", "urgencia": 1, "cancelar": "sim"}',
        ),
      },
      {
        stdin: linhas(
          'produto,entrega',
          '["produto", 3, false]',
          '{"categoria": "entrega", "urgencia": true, "cancelar": false}',
          '{"categoria": "produto", "urgencia": 2.0, "cancelar": false}',
          '{"urgencia": 3}',
          '{"categoria": "entrega", "urgencia": 1, "cancelar": false}',
        ),
      },
    ],
    tolerancia: null,
    template: py`
      import json
      import sys

      ${LER_LINHAS}
      categorias = [c.strip() for c in linhas[0].split(',')]
      respostas = linhas[1:]

      def problema(texto):
          pass  # Devolva o primeiro problema, ou None se não houver
    `,
    dica: 'Escreva uma função que devolve o primeiro problema, ou None. Capture json.JSONDecodeError. Na urgência, teste bool antes de int: em Python, isinstance(True, int) é verdadeiro.',
    solucao: py`
      import json
      import sys

      ${LER_LINHAS}
      categorias = [c.strip() for c in linhas[0].split(',')]
      respostas = linhas[1:]

      def problema(texto):
          try:
              r = json.loads(texto)
          except json.JSONDecodeError:
              return 'json invalido'
          if not isinstance(r, dict):
              return 'json invalido'
          for campo in ('categoria', 'urgencia', 'cancelar'):
              if campo not in r:
                  return f'campo ausente: {campo}'
          categoria, urgencia, cancelar = r['categoria'], r['urgencia'], r['cancelar']
          if categoria not in categorias:
              return f'categoria invalida: {categoria}'
          if isinstance(urgencia, bool) or not isinstance(urgencia, int) or not 1 <= urgencia <= 5:
              return f'urgencia invalida: {urgencia}'
          if not isinstance(cancelar, bool):
              return f'cancelar invalido: {cancelar}'
          return None

      vereditos = [problema(texto) or 'ok' for texto in respostas]
      for i, veredito in enumerate(vereditos, start=1):
          print(f'{i}: {veredito}')
      validas = vereditos.count('ok')
      print(f'validas: {validas} de {len(respostas)}')
    `,
  },
  {
    id: 'pf-03',
    titulo: 'O LLM concorda com as pessoas?',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada traz dois rótulos do mesmo texto, <code>rotulo_humano rotulo_llm</code>. Imprima três linhas,
        com 3 casas decimais nas duas primeiras:
      </p>
      <ol>
        <li><code>concordancia: C</code>, a fração de linhas com os dois rótulos iguais;</li>
        <li>
          <code>kappa: K</code>, com K = (C − p<sub>e</sub>) ÷ (1 − p<sub>e</sub>). O p<sub>e</sub> soma, para cada rótulo, a
          fração dele entre os humanos vezes a fração dele no LLM;
        </li>
        <li>
          <code>mais confundido: H -&gt; L (n)</code>, o par de rótulos diferentes (humano, LLM) que mais aparece e quantas
          vezes. No empate, vale o primeiro par em ordem alfabética de H e, depois, de L. Se nenhum par difere, imprima
          <code>mais confundido: nenhum</code>.
        </li>
      </ol>
      <p>O par mais confundido mostra qual definição de categoria melhorar no prompt.</p>
      ${exemplo(quatroPares)}
    `,
    setup: '',
    casos: [
      quatroPares,
      {
        stdin: linhas(
          'positivo positivo',
          'negativo negativo',
          'neutro positivo',
          'neutro positivo',
          'negativo neutro',
          'positivo positivo',
          'neutro neutro',
          'negativo negativo',
          'positivo neutro',
          'neutro positivo',
        ),
      },
      { stdin: linhas('spam spam', 'ok ok', 'ok ok', 'spam spam', 'ok ok') },
      { stdin: linhas('plano sinal', 'plano plano', 'cobranca plano', 'sinal sinal') },
      { stdin: linhas('a c', 'a b', 'b a', 'c c') },
    ],
    tolerancia: 0.001,
    template: py`
      import sys
      from collections import Counter

      pares = [tuple(linha.split()) for linha in sys.stdin if linha.strip()]

      # Calcule a concordância, o kappa e o par mais confundido
    `,
    dica: 'Use três Counter: dos rótulos humanos, dos rótulos do LLM e dos pares diferentes. Para desempatar, pegue o min com a chave (-contagem, par).',
    solucao: py`
      import sys
      from collections import Counter

      pares = [tuple(linha.split()) for linha in sys.stdin if linha.strip()]
      n = len(pares)
      humanos = Counter(h for h, _ in pares)
      do_llm = Counter(l for _, l in pares)
      trocas = Counter((h, l) for h, l in pares if h != l)

      p_o = 1 - sum(trocas.values()) / n
      p_e = sum(humanos[c] / n * do_llm[c] / n for c in humanos)
      print(f'concordancia: {p_o:.3f}')
      print(f'kappa: {(p_o - p_e) / (1 - p_e):.3f}')
      if trocas:
          h, l = min(trocas, key=lambda par: (-trocas[par], par))
          print(f'mais confundido: {h} -> {l} ({trocas[h, l]})')
      else:
          print('mais confundido: nenhum')
    `,
  },
  {
    id: 'pf-04',
    titulo: 'As features que o LLM sugeriu ajudam?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um LLM sugeriu três features para um modelo de churn, e elas já estão calculadas em <code>df</code>. O alvo
        está à parte, na variável <code>y</code> (1 = cancelou). A lista <code>base</code> tem os nomes das colunas de hoje, e <code>sugestoes</code>,
        os das três novas.
      </p>
      <p>
        Meça a AUC média de <code>cross_val_score</code>, com <code>scoring='roc_auc'</code> e o <code>modelo</code> e o
        <code>cv</code> do código inicial. Imprima <code>base A</code>, com a AUC das colunas de <code>base</code>. Depois,
        para cada sugestão, na ordem da lista, imprima <code>nome auc ganho decisao</code>: a AUC de <code>base</code> mais
        essa única coluna, o ganho sobre a base, com sinal, e a decisão:
      </p>
      <ul>
        <li><code>vazamento?</code>, se a AUC for 0,98 ou mais;</li>
        <li>senão, <code>aceitar</code>, se o ganho for 0,01 ou mais;</li>
        <li>senão, <code>descartar</code>.</li>
      </ul>
      <p>Use 3 casas decimais e só arredonde ao imprimir. O formato é este, com outros nomes e números:</p>
      ${codigo('base 0.700\numa_sugestao 0.737 +0.037 aceitar')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, n=400):
          rng = np.random.default_rng(seed)
          meses = rng.integers(1, 61, n)
          mensalidade = rng.uniform(50, 200, n).round(2)
          chamados = rng.poisson(meses * rng.uniform(0.02, 0.4, n))
          logit = -0.8 + 12 * (chamados / meses - 0.2) + 0.01 * (mensalidade - 125)
          y = (rng.uniform(size=n) < 1 / (1 + np.exp(-logit))).astype(int)
          df = pd.DataFrame({
              'mensalidade': mensalidade, 'meses_cliente': meses, 'chamados': chamados,
              'chamados_por_mes': chamados / meses, 'mensalidade_ao_quadrado': mensalidade ** 2,
              'dias_desde_cancelamento': y * rng.integers(1, 91, n)})
          return df, pd.Series(y, name='cancelou')

      base = ['mensalidade', 'meses_cliente', 'chamados']
      sugestoes = ['chamados_por_mes', 'mensalidade_ao_quadrado', 'dias_desde_cancelamento']
    `,
    casos: [{ setup: 'df, y = _gerar(1)' }, { setup: 'df, y = _gerar(2)' }],
    tolerancia: 0.001,
    template: py`
      ${VALIDACAO}

      # Meça a base e, depois, a base com cada sugestão
    `,
    dica: 'Escreva uma função que recebe uma lista de colunas e devolve a AUC média. O formato {ganho:+.3f} põe o sinal. E pense: os dias desde o cancelamento só existem depois que o cliente saiu.',
    solucao: py`
      ${VALIDACAO}

      def auc(colunas):
          return cross_val_score(modelo, df[colunas], y, cv=cv, scoring='roc_auc').mean()

      auc_base = auc(base)
      print(f'base {auc_base:.3f}')
      for nome in sugestoes:
          nota = auc(base + [nome])
          ganho = nota - auc_base
          if nota >= 0.98:
              decisao = 'vazamento?'
          elif ganho >= 0.01:
              decisao = 'aceitar'
          else:
              decisao = 'descartar'
          print(f'{nome} {nota:.3f} {ganho:+.3f} {decisao}')
    `,
  },
  {
    id: 'pf-05',
    titulo: 'Reclamações viram features de churn',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um banco digital pediu a um LLM que lesse 300 reclamações e respondesse, para cada uma, um
        JSON com <code>categoria</code>, <code>urgencia</code> e <code>cancelar</code>. As respostas estão na coluna
        <code>resposta_llm</code> de <code>df</code>, ao lado de <code>valor_conta</code> e <code>meses_cliente</code>.
        O alvo está à parte, na variável <code>y</code>: 1 se o cliente saiu nos 3 meses seguintes. Algumas respostas vieram quebradas. As outras melhoram o
        modelo?
      </p>
      <ol>
        <li>
          Uma resposta é válida se, do jeito que veio, é um objeto JSON com <code>categoria</code> em <code>CATEGORIAS</code>,
          <code>urgencia</code> inteira de 1 a 5 (booleano não vale) e <code>cancelar</code> booleano. Não tente consertar as
          outras. Imprima <code>validas: K</code> e <code>invalidas: M</code>.
        </li>
        <li>As inválidas recebem o padrão: categoria <code>'outros'</code>, urgência 3 e <code>cancelar</code> falso.</li>
        <li>
          Monte as features: <code>valor_conta</code>, <code>meses_cliente</code>, <code>urgencia</code>,
          <code>cancelar</code> (0/1) e uma coluna 0/1 <code>'cat_' + X</code> para cada X de <code>CATEGORIAS</code>. Para
          <code>'outros'</code>, as quatro ficam em 0.
        </li>
        <li>
          Com o <code>modelo</code> e o <code>cv</code> do código inicial, meça a AUC média de <code>cross_val_score</code>.
          Imprima <code>auc sem llm: A</code>, só com a conta e os meses, e <code>auc com llm: B</code>, com todas as
          features. Use 3 casas decimais.
        </li>
      </ol>
      <p>São quatro linhas de saída, nessa ordem.</p>
    `,
    setup: py`
      import json

      import numpy as np
      import pandas as pd

      CATEGORIAS = ['app', 'atendimento', 'cobranca', 'tarifa']

      def _gerar(n=300):
          rng = np.random.default_rng(42)
          categoria = rng.choice(['cobranca', 'atendimento', 'app', 'tarifa'], n, p=[0.3, 0.25, 0.25, 0.2])
          urgencia = rng.integers(1, 6, n)
          cancelar = rng.uniform(size=n) < 0.25
          conta = rng.uniform(30, 400, n).round(2)
          meses = rng.integers(1, 97, n)
          logit = (-1.6 + 0.45 * (urgencia - 3) + 1.8 * cancelar + 0.7 * (categoria == 'tarifa')
                   - 0.015 * (meses - 48) + 0.002 * (conta - 200))
          y = (rng.uniform(size=n) < 1 / (1 + np.exp(-logit))).astype(int)

          respostas = []
          cerca = chr(96) * 3
          for c, u, a in zip(categoria.tolist(), urgencia.tolist(), cancelar.tolist()):
              escrever = lambda **trocas: json.dumps(
                  {'categoria': c, 'urgencia': u, 'cancelar': a, **trocas}, ensure_ascii=False)
              defeito = rng.uniform()
              if defeito < 0.04:
                  respostas.append(f'A reclamação é sobre {c}, com urgência {u}.')
              elif defeito < 0.08:
                  respostas.append(f'{cerca}json\n{escrever()}\n{cerca}')
              elif defeito < 0.11:
                  respostas.append(escrever(categoria='cobrança indevida'))
              elif defeito < 0.13:
                  respostas.append(escrever(urgencia='alta'))
              else:
                  respostas.append(escrever())
          df = pd.DataFrame({'valor_conta': conta, 'meses_cliente': meses, 'resposta_llm': respostas})
          return df, pd.Series(y, name='saiu')

      df, y = _gerar()
    `,
    casos: [
      { setup: '' },
      {
        setup: py`
          df.loc[:3, 'resposta_llm'] = [
              '["tarifa", 3, true]',
              '{"categoria": "tarifa", "urgencia": 9, "cancelar": false}',
              '{"categoria": "tarifa", "urgencia": true, "cancelar": false}',
              '{"categoria": "tarifa", "urgencia": 2, "cancelar": "sim"}',
          ]
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      import json

      ${VALIDACAO}

      def ler(texto):
          pass  # Devolva o dicionário, ou None se a resposta for inválida
    `,
    dica: "Leia tudo com uma função que devolve o dicionário ou None, conte os None e troque-os pelo padrão. Cada coluna sai de uma lista como [r['urgencia'] for r in respostas].",
    solucao: py`
      import json

      ${VALIDACAO}

      def ler(texto):
          try:
              r = json.loads(texto)
          except json.JSONDecodeError:
              return None
          valida = (isinstance(r, dict)
                    and r.get('categoria') in CATEGORIAS
                    and type(r.get('urgencia')) is int and 1 <= r['urgencia'] <= 5
                    and isinstance(r.get('cancelar'), bool))
          return r if valida else None

      lidas = [ler(texto) for texto in df['resposta_llm']]
      invalidas = lidas.count(None)
      print(f'validas: {len(lidas) - invalidas}')
      print(f'invalidas: {invalidas}')

      PADRAO = {'categoria': 'outros', 'urgencia': 3, 'cancelar': False}
      respostas = [r or PADRAO for r in lidas]
      cadastro = df[['valor_conta', 'meses_cliente']]
      X = cadastro.copy()
      X['urgencia'] = [r['urgencia'] for r in respostas]
      X['cancelar'] = [int(r['cancelar']) for r in respostas]
      for c in CATEGORIAS:
          X['cat_' + c] = [int(r['categoria'] == c) for r in respostas]

      for nome, tabela in [('sem', cadastro), ('com', X)]:
          auc = cross_val_score(modelo, tabela, y, cv=cv, scoring='roc_auc').mean()
          print(f'auc {nome} llm: {auc:.3f}')
    `,
  },
  {
    id: 'pf-06',
    titulo: 'Kappa à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha traz os rótulos que uma pessoa deu, separados por espaço. A segunda traz os que o LLM deu aos mesmos
        itens. Sem usar o scikit-learn, imprima a concordância p<sub>o</sub> e o kappa de Cohen, um por linha, com 3 casas
        decimais.
      </p>
      <p>
        O kappa é (p<sub>o</sub> − p<sub>e</sub>) ÷ (1 − p<sub>e</sub>). Para obter p<sub>e</sub>, multiplique a fração de
        cada categoria na primeira linha pela fração dela na segunda, e some. Num dos casos, o LLM responde sempre a mesma
        coisa. Que kappa ele merece?
      </p>
      ${exemplo(quatroItens)}
    `,
    setup: '',
    casos: [
      quatroItens,
      {
        stdin: linhas(
          'sinal sinal sinal cobranca plano sinal cobranca',
          'sinal sinal plano cobranca plano sinal sinal',
        ),
      },
      { stdin: linhas('x x x x x y', 'x x x x x x') },
    ],
    tolerancia: 0.001,
    template: py`
      humano = input().split()
      llm = input().split()

      # Calcule p_o, p_e e o kappa
    `,
    dica: 'p_o é o número de acertos dividido por n. Em p_e, a fração de c numa lista é lista.count(c) / n. Com p_e = 1 o kappa não existe, mas isso não acontece nestes casos.',
    solucao: py`
      humano = input().split()
      llm = input().split()

      n = len(humano)
      p_o = sum(h == l for h, l in zip(humano, llm)) / n
      p_e = sum((humano.count(c) / n) * (llm.count(c) / n) for c in set(humano + llm))
      print(f'{p_o:.3f}')
      print(f'{(p_o - p_e) / (1 - p_e):.3f}')
    `,
  },
  {
    id: 'pf-07',
    titulo: 'Validar a resposta do LLM',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Em produção, convém contar os defeitos por campo: se um deles dispara, algo mudou no LLM. Cada linha da entrada é uma
        resposta sobre um chamado de uma operadora. Para cada uma, imprima <code>ok</code> ou o primeiro problema, nesta
        ordem:
      </p>
      <ol>
        <li><code>nao_json</code>: não é um JSON, ou é um JSON que não é objeto;</li>
        <li>
          <code>categoria</code>: o campo falta ou não é <code>cobranca</code>, <code>sinal</code>,
          <code>atendimento</code> nem <code>plano</code>;
        </li>
        <li><code>urgencia</code>: o campo falta ou não é um inteiro de 1 a 5 (booleano não vale);</li>
        <li><code>cancelar</code>: o campo falta ou não é um booleano.</li>
      </ol>
      <p>Na última linha, imprima a fração de respostas válidas, com 2 casas decimais.</p>
      ${exemplo(quatroRespostas)}
    `,
    setup: '',
    casos: [
      quatroRespostas,
      {
        stdin: linhas(
          '{"categoria": "cobranca", "urgencia": 3, "cancelar": "sim"}',
          '{"categoria": "atendimento", "urgencia": 1, "cancelar": false}',
          '{"urgencia": 2}',
        ),
      },
      { stdin: linhas('{"categoria": "sinal", "urgencia": true, "cancelar": false}', '["sinal", 4, true]') },
    ],
    tolerancia: null,
    template: py`
      import json
      import sys

      CATEGORIAS = ['cobranca', 'sinal', 'atendimento', 'plano']
      ${LER_LINHAS}

      # Imprima o veredito de cada linha e a fração de válidas
    `,
    dica: 'r.get(campo) devolve None quando o campo falta, e assim um só teste pega o campo ausente e o valor errado. type(u) is int recusa True.',
    solucao: py`
      import json
      import sys

      CATEGORIAS = ['cobranca', 'sinal', 'atendimento', 'plano']
      ${LER_LINHAS}

      def veredito(texto):
          try:
              r = json.loads(texto)
          except json.JSONDecodeError:
              return 'nao_json'
          if not isinstance(r, dict):
              return 'nao_json'
          if r.get('categoria') not in CATEGORIAS:
              return 'categoria'
          if type(r.get('urgencia')) is not int or not 1 <= r['urgencia'] <= 5:
              return 'urgencia'
          if not isinstance(r.get('cancelar'), bool):
              return 'cancelar'
          return 'ok'

      vereditos = [veredito(linha) for linha in linhas]
      print('\n'.join(vereditos))
      taxa = vereditos.count('ok') / len(vereditos)
      print(f'{taxa:.2f}')
    `,
  },
];
