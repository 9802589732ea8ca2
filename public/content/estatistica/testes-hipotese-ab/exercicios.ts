/*
 * Defines seven Python exercises on A/B testing, from a z test by hand to permutation, sample
 * size, multiple metrics, McNemar and variance reduction. With modo 'stdin' a case supplies input
 * text, and with 'variaveis' it supplies Python that creates the variables the solution reads.
 * Those case snippets may call a helper such as _gerar from the exercise's own setup, so that
 * setup has to run first. The four stdin exercises each share one constant between the example in
 * the statement and the first case, which keeps the two from drifting apart. Solutions print fixed
 * formats, so statement, cases and solution must change together.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The pooled rate is 1070 / 10000 = 0.107 and z comes to about 2.2645, printed as 2.26. The
 * p-value must come from the unrounded z: starting from 2.26 would give about 0.0238 instead of
 * 0.0235. Taking abs(z) before Φ makes the result two-sided, so a case where B does worse, such as
 * 800 96 900 90, still yields a p-value of at most 1. The formula needs visitors in both groups
 * and a pooled rate strictly between 0 and 1, since otherwise a division by zero stops the
 * program.
 */
const checkout = { stdin: '5000 500 5000 570\n', esperado: '2.26\n0.0235\n' };
/**
 * Here the variance sum is 0.09 + 0.0979 = 0.1879, and 2.8² × 0.1879 / 0.01² is about 14731.36,
 * which rounds up to 14732. The total doubles the rounded size, giving 29464; doubling first and
 * rounding afterwards would give 29463, which cannot be split into two equal groups. Rounding up
 * matters because a smaller group would fall short of the requested power. The difference is
 * squared, so the order of the two rates does not change the answer, but equal rates divide by
 * zero.
 */
const dezParaOnze = { stdin: '0.10 0.11\n', esperado: '14732\n29464\n' };
/**
 * Sorted, the p-values are 0.001, 0.02, 0.04 and 0.5 against limits 0.0125, 0.025, 0.0375 and
 * 0.05, so k ends at 2. The solution sorts positions rather than values, which lets it print
 * answers in input order. Its loop must not stop at the first failure: with q = 0.1 and six
 * metrics, 0.02 misses its limit of about 0.0167, yet later values pass and k reaches 5. Ties
 * differ between the two rules: 0.0125 with q = 0.05 and four metrics passes here through <=, but
 * Bonferroni's strict < rejects it.
 */
const quatroMetricas = { stdin: '0.05\n0.04 0.001 0.5 0.02\n', esperado: 'nao sim nao sim\n1\n' };
/**
 * With ρ = 0.79 the remaining variance is 1 - 0.6241 = 0.3759, the width is its square root, about
 * 0.613, and 50000 × 0.3759 gives 18795 users. The product is rounded to 6 places before
 * math.ceil, because a tiny floating-point excess over 18795 would otherwise become 18796. Real
 * fractions still round up: 1234 users at ρ = 0.37 give 1065.0654, hence 1066. Users are computed
 * from the full 0.3759, not the printed 0.376, which would give 18800. Input may hold several
 * lines, blank ones are skipped, and |ρ| above 1 makes math.sqrt fail.
 */
const mesAnterior = { stdin: '0.79 50000\n', esperado: '0.376 0.613 18795\n' };

/**
 * In th-02 the BABABABA case separates labels from positions: by route the difference is 31 - 34 =
 * -3, but slicing the first four rows gives +1. Its 0.02 tolerance absorbs sampling variation; the
 * other exercises use null. In th-04 limits are strict, so 0.05 fails α and 0.0125 fails 0.05 / 4.
 * In th-05 the generator shifts wrong answers by 1 or 2 modulo 3, so they never match the true
 * class. Copied predictions give b + c = 0; the guard sets χ² to 0, hence p = 1. Testing p >= 0.05
 * first leaves b > c for the final branch.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'th-01',
    titulo: 'Teste A/B na mão: z e p-valor',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com quatro inteiros, <code>nA cA nB cB</code>: os visitantes e as compras de A, depois os de B.
        Faça o teste z de duas proporções:
      </p>
      <div class="formula">
        p̂ = (cA + cB) ÷ (nA + nB)<br />EP = √(p̂ × (1 − p̂) × (1/nA + 1/nB))<br />z = (p̂B − p̂A) ÷ EP<br />p = 2 × (1 −
        Φ(|z|))
      </div>
      <p>Imprima o z com 2 casas decimais e, na linha de baixo, o p-valor com 4.</p>
      <p class="destaque">Faça sem o scipy: Φ(z) = 0,5 × (1 + erf(z ÷ √2)), com <code>math.erf</code>.</p>
      ${exemplo(checkout)}
    `,
    setup: '',
    casos: [
      checkout,
      { stdin: '1000 100 1000 114\n' },
      { stdin: '20000 2000 20000 2100\n' },
      { stdin: '800 96 900 90\n' },
    ],
    tolerancia: null,
    template: py`
      import math

      nA, cA, nB, cB = map(int, input().split())
      # Calcule z e o p-valor
    `,
    dica: 'Nesta ordem: as duas taxas, a taxa dos dois grupos juntos, o erro padrão e o z. Depois, p = 2 * (1 - Φ(abs(z))).',
    solucao: py`
      import math

      nA, cA, nB, cB = map(int, input().split())
      taxa = (cA + cB) / (nA + nB)
      ep = math.sqrt(taxa * (1 - taxa) * (1 / nA + 1 / nB))
      z = (cB / nB - cA / nA) / ep
      phi = 0.5 * (1 + math.erf(abs(z) / math.sqrt(2)))
      print(f'{z:.2f}')
      print(f'{2 * (1 - phi):.4f}')
    `,
  },
  {
    id: 'th-02',
    titulo: 'Teste de permutação com numpy',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem uma entrega por linha: a <code>rota</code>, <code>'A'</code> ou <code>'B'</code>, e o
        <code>tempo</code> em minutos. A diferença média(A) − média(B) cabe no acaso? Faça o teste de permutação:
      </p>
      <ol>
        <li>calcule a diferença observada;</li>
        <li>
          com <code>rng = np.random.default_rng(0)</code>, embaralhe os tempos 20.000 vezes com
          <code>rng.permutation</code>. Em cada vez, os primeiros nA tempos fazem o papel de A e o resto, o de B. Calcule a
          diferença das médias;
        </li>
        <li>o p-valor é a fração das vezes em que |diferença| ≥ |diferença observada|.</li>
      </ol>
      <p>
        Imprima a diferença observada e, na linha de baixo, o p-valor, os dois com 2 casas decimais. Como o p-valor vem de um
        sorteio, uma pequena diferença é aceita. A saída tem esta forma:
      </p>
      ${codigo('3.21\n0.08')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, efeito):
          r = np.random.default_rng(seed)
          tempos = np.concatenate([r.normal(34, 5, 14), r.normal(34 - efeito, 5, 16)])
          return pd.DataFrame({'rota': ['A'] * 14 + ['B'] * 16, 'tempo': tempos.round(1)})
    `,
    casos: [
      { setup: 'df = _gerar(3, 4)' },
      { setup: 'df = _gerar(4, 0)' },
      { setup: 'df = _gerar(5, 8)' },
      {
        setup: py`
          df = pd.DataFrame({'rota': list('BABABABA'), 'tempo': [33.0, 30.0, 38.0, 31.0, 31.0, 32.0, 34.0, 31.0]})
        `,
      },
    ],
    tolerancia: 0.02,
    template: py`
      import numpy as np

      tempos = df['tempo'].to_numpy()
      nA = (df['rota'] == 'A').sum()
      rng = np.random.default_rng(0)
      # Calcule a diferença observada e embaralhe
    `,
    dica: 'Para a diferença observada, separe os tempos pela coluna rota, e não pela posição. Guarde as 20.000 diferenças numa lista: a fração é a média de uma comparação.',
    solucao: py`
      import numpy as np

      tempos = df['tempo'].to_numpy()
      eh_a = (df['rota'] == 'A').to_numpy()
      nA = eh_a.sum()
      observada = tempos[eh_a].mean() - tempos[~eh_a].mean()

      rng = np.random.default_rng(0)
      diferencas = []
      for _ in range(20000):
          mistura = rng.permutation(tempos)
          diferencas.append(mistura[:nA].mean() - mistura[nA:].mean())

      # A folga de 1e-12 conta os empates que o arredondamento separaria.
      p = np.mean(np.abs(diferencas) >= abs(observada) - 1e-12)
      print(f'{observada:.2f}')
      print(f'{p:.2f}')
    `,
  },
  {
    id: 'th-03',
    titulo: 'Quantos usuários preciso por grupo?',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha <code>p1 p2</code>: a conversão de hoje e a que o teste precisa detectar. Com α = 5% nas duas
        caudas (z = 1,96) e poder de 80% (z = 0,84), o tamanho de cada grupo é:
      </p>
      <div class="formula">n = (1,96 + 0,84)²<br />× [p₁(1 − p₁) + p₂(1 − p₂)]<br />÷ (p₂ − p₁)²</div>
      <p>Imprima n, arredondado para cima, e na linha de baixo o total dos dois grupos.</p>
      ${exemplo(dezParaOnze)}
    `,
    setup: '',
    casos: [dezParaOnze, { stdin: '0.05 0.06\n' }, { stdin: '0.30 0.33\n' }],
    tolerancia: null,
    template: py`
      import math

      p1, p2 = map(float, input().split())
      # Calcule n e arredonde para cima
    `,
    dica: 'math.ceil arredonda para cima. O total é 2 * n, com o n já arredondado.',
    solucao: py`
      import math

      p1, p2 = map(float, input().split())
      variancia = p1 * (1 - p1) + p2 * (1 - p2)
      n = math.ceil((1.96 + 0.84) ** 2 * variancia / (p2 - p1) ** 2)
      print(n)
      print(2 * n)
    `,
  },
  {
    id: 'th-04',
    titulo: 'Vinte métricas, uma "significativa"',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O dicionário <code>pvals</code> leva o nome de cada métrica de um experimento ao p-valor dela. Quanto mais métricas, maior
        a chance de alguma parecer significativa por acaso. Com α = 0,05 e k métricas, imprima três linhas:
      </p>
      <ol>
        <li>
          os nomes das métricas com p &lt; α, em ordem alfabética, separados por vírgula e sem espaços. Se não houver nenhuma,
          imprima <code>-</code>;
        </li>
        <li>a mesma lista com a correção de Bonferroni, p &lt; α ÷ k;</li>
        <li>
          a chance de pelo menos um falso positivo em k testes independentes, 1 − (1 − α)^k, com 3 casas decimais.
        </li>
      </ol>
      <p>Com <code>{'cliques': 0.03, 'tempo': 0.01, 'nps': 0.4}</code>, sai:</p>
      ${codigo('cliques,tempo\ntempo\n0.143')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          pvals = {'conversao': 0.012, 'ticket': 0.20, 'cliques': 0.04, 'tempo': 0.47, 'retencao': 0.008, 'nps': 0.03}
        `,
      },
      {
        setup: py`
          pvals = {f'm{i}': p for i, p in enumerate([0.004, 0.2, 0.049, 0.5, 0.7, 0.01, 0.9, 0.3, 0.6, 0.08])}
        `,
      },
      { setup: "pvals = {'a': 0.3, 'b': 0.5}" },
      { setup: "pvals = {'vendas': 0.05, 'retorno': 0.001, 'cliques': 0.0125, 'tempo': 0.3}" },
    ],
    tolerancia: null,
    template: py`
      alfa = 0.05
      k = len(pvals)
      # Imprima as duas listas e a chance de um falso positivo
    `,
    dica: "As duas listas só diferem no limite: escreva uma função que o recebe. ','.join(sorted(nomes)) junta os nomes, e um texto vazio conta como falso: texto or '-'.",
    solucao: py`
      alfa = 0.05
      k = len(pvals)

      def abaixo_de(limite):
          return ','.join(sorted(nome for nome, p in pvals.items() if p < limite)) or '-'

      print(abaixo_de(alfa))
      print(abaixo_de(alfa / k))
      print(f'{1 - (1 - alfa) ** k:.3f}')
    `,
  },
  {
    id: 'th-05',
    titulo: 'O modelo novo é melhor? Teste de McNemar',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma equipe de suporte usa um modelo que classifica chamados e tem um candidato a substituí-lo.
        Os dois passaram pelos mesmos chamados de teste. O gerente quer saber se a melhora é real ou sorte. Já existem três
        arrays do numpy: <code>real</code>, com as classes certas, <code>pred_antigo</code> e <code>pred_novo</code>.
      </p>
      <p>
        O teste de McNemar só olha os chamados em que um modelo acertou e o outro errou: <code>b</code> são os que só o antigo
        acertou, e <code>c</code>, os que só o novo acertou.
      </p>
      <div class="formula">χ² = (b − c)² ÷ (b + c)</div>
      <p>Imprima quatro linhas:</p>
      <ol>
        <li><code>b</code> e <code>c</code>, separados por um espaço;</li>
        <li>χ², com 2 casas decimais;</li>
        <li>o p-valor, com 4 casas. Com 1 grau de liberdade, ele é <code>math.erfc(math.sqrt(χ² / 2))</code>;</li>
        <li>
          <code>melhor</code>, se p &lt; 0,05 e c &gt; b; <code>pior</code>, se p &lt; 0,05 e b &gt; c; e
          <code>sem evidencia</code> nos outros casos.
        </li>
      </ol>
      <p>
        Se os modelos nunca discordarem, b + c é 0 e não há o que dividir. As linhas são então <code>0 0</code>,
        <code>0.00</code>, <code>1.0000</code> e <code>sem evidencia</code>. Com b = 18 e c = 34, sai:
      </p>
      ${codigo('18 34\n4.92\n0.0265\nmelhor')}
    `,
    setup: py`
      import numpy as np

      def _gerar(seed, p_ant, p_novo, n=1000):
          r = np.random.default_rng(seed)
          real = r.integers(0, 3, n)

          def prever(acuracia):
              acerta = r.random(n) < acuracia
              errada = (real + r.integers(1, 3, n)) % 3
              return np.where(acerta, real, errada)

          pred_antigo = prever(p_ant)
          return real, pred_antigo, prever(p_novo)
    `,
    casos: [
      { setup: 'real, pred_antigo, pred_novo = _gerar(1, 0.80, 0.84)' },
      { setup: 'real, pred_antigo, pred_novo = _gerar(2, 0.80, 0.81)' },
      { setup: 'real, pred_antigo, pred_novo = _gerar(3, 0.86, 0.80)' },
      { setup: 'real, pred_antigo, pred_novo = _gerar(4, 0.90, 0.80)' },
      {
        setup: py`
          real, pred_antigo, _ = _gerar(5, 0.80, 0.80)
          pred_novo = pred_antigo.copy()
        `,
      },
    ],
    tolerancia: null,
    template: py`
      import math
      import numpy as np

      # Conte os chamados que só um dos modelos acertou
    `,
    dica: 'Compare cada previsão com real: saem dois arrays de verdadeiro e falso. b conta os verdadeiros de antigo & ~novo, e c, o contrário.',
    solucao: py`
      import math
      import numpy as np

      antigo = pred_antigo == real
      novo = pred_novo == real
      b = int(np.sum(antigo & ~novo))
      c = int(np.sum(novo & ~antigo))

      qui2 = (b - c) ** 2 / (b + c) if b + c else 0
      p = math.erfc(math.sqrt(qui2 / 2))
      if p >= 0.05:
          conclusao = 'sem evidencia'
      elif c > b:
          conclusao = 'melhor'
      else:
          conclusao = 'pior'

      print(b, c)
      print(f'{qui2:.2f}')
      print(f'{p:.4f}')
      print(conclusao)
    `,
  },
  {
    id: 'th-06',
    titulo: 'Benjamini-Hochberg à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Na primeira linha da entrada está q, a taxa de descobertas falsas que você aceita. Na segunda, os p-valores das métricas, na
        ordem do painel. Aplique o procedimento de Benjamini-Hochberg: com m métricas, ordene os p-valores, ache o maior k em que
        o k-ésimo menor é no máximo q × k ÷ m e aprove os k menores.
      </p>
      <p>
        Imprima <code>sim</code> ou <code>nao</code> para cada métrica, na ordem da entrada, separados por espaços. Na linha de
        baixo, imprima quantas a correção de Bonferroni (p &lt; q ÷ m) aprovaria.
      </p>
      ${exemplo(quatroMetricas)}
      <p>
        O 0,04 fica de fora: é o terceiro menor, e o limite dele é 0,05 × 3 ÷ 4 = 0,0375.
      </p>
    `,
    setup: '',
    casos: [
      quatroMetricas,
      { stdin: '0.1\n0.02 0.03 0.04 0.045 0.05 0.5\n' },
      { stdin: '0.05\n0.2 0.3 0.4\n' },
      { stdin: '0.05\n0.05 0.0125 0.3 0.025\n' },
    ],
    tolerancia: null,
    template: py`
      q = float(input())
      p = [float(x) for x in input().split()]
      m = len(p)
      # Ache o k e aprove os k menores
    `,
    dica: 'sorted(range(m), key=lambda i: p[i]) dá as posições, do menor p-valor ao maior. Percorra-as com enumerate a partir de 1 e guarde o último k que passa: um p reprovado no meio do caminho não encerra a busca.',
    solucao: py`
      q = float(input())
      p = [float(x) for x in input().split()]
      m = len(p)

      ordem = sorted(range(m), key=lambda i: p[i])
      k = 0
      for posicao, i in enumerate(ordem, start=1):
          if p[i] <= q * posicao / m:
              k = posicao

      aprovadas = set(ordem[:k])
      print(*['sim' if i in aprovadas else 'nao' for i in range(m)])
      print(sum(valor < q / m for valor in p))
    `,
  },
  {
    id: 'th-07',
    titulo: 'Quanto o CUPED economiza',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        O CUPED desconta da métrica o que já se sabia antes do teste. Se a correlação entre a métrica e o dado anterior é ρ,
        sobram 1 − ρ² da variância e √(1 − ρ²) da largura do intervalo. O tamanho da amostra cai na mesma proporção da
        variância.
      </p>
      <p>
        Cada linha da entrada traz ρ e os usuários por grupo que o teste pediria sem o CUPED. Para cada uma, imprima numa linha,
        separados por espaços:
      </p>
      <ul>
        <li>a fração da variância que sobra, com 3 casas decimais;</li>
        <li>a fração da largura que sobra, com 3 casas;</li>
        <li>
          os usuários por grupo com o CUPED, arredondados para cima. Antes, arredonde o produto para 6 casas com
          <code>round</code>: uma sobra como 0,000000001 não pode custar um usuário.
        </li>
      </ul>
      ${exemplo(mesAnterior)}
    `,
    setup: '',
    casos: [mesAnterior, { stdin: '0.5 31200\n0.3 10000\n0.95 200000\n' }, { stdin: '0.37 1234\n' }],
    tolerancia: null,
    template: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          rho, n = linha.split()
          rho, n = float(rho), int(n)
          # Calcule o que sobra
    `,
    dica: 'Calcule sobra = 1 - rho ** 2 uma vez só. A largura é a raiz dela, e o número de usuários, math.ceil do produto n * sobra já arredondado.',
    solucao: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          rho, n = linha.split()
          rho, n = float(rho), int(n)
          sobra = 1 - rho ** 2
          usuarios = math.ceil(round(n * sobra, 6))
          print(f'{sobra:.3f} {math.sqrt(sobra):.3f} {usuarios}')
    `,
  },
];
