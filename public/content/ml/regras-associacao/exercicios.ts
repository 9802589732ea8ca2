/*
 * Holds the topic's six exercises as data: for each one a statement in HTML, starter code, a hint,
 * a Python solution and the inputs it is tried on. The two constants above the array are shared,
 * so the example shown in a statement and the first case of that exercise stay the same object.
 * Exercises in `stdin` mode feed text to the program, while those in `variaveis` mode run Python
 * that creates the variables the code expects. Where the exercise has its own `setup`, the cases
 * call the `_gerar` defined there, so it must come before them.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Serves ra-01 twice, as the example in the statement and as the first case. The last line of the
 * input is the rule, and its order matters: `manteiga pao` means manteiga → pao. Manteiga is in 2
 * of 4 baskets, pao in 3 and both in 2, so the support is 2/4 = 0.500, the confidence 0.5 / 0.5 =
 * 1.000 and the lift 1 / 0.75 = 1.333. Swapping the two items would keep support and lift but
 * lower the confidence to 0.667. Both items must occur in some basket, or the solution would
 * divide by zero.
 */
const quatroCestas = {
  stdin: '4\npao leite\npao manteiga\npao leite manteiga\nleite\nmanteiga pao\n',
  esperado: '0.500\n1.000\n1.333\n',
};

/**
 * Serves ra-05 as the example and the first case, in the order N, A, B, both. The numbers equal
 * those of `PADARIA` in dados.ts but are typed again here, so a change there must be repeated by
 * hand. With P(A) = 0.5, P(B) = 0.25 and P(A e B) = 0.2, the confidence is 0.4. That gives lift
 * 0.4 / 0.25 = 1.6, leverage 0.2 − 0.125 = 0.075, extra volume 0.075 × 100 = 7.5 and conviction
 * 0.75 / 0.6 = 1.25.
 */
const padaria = { stdin: '100 50 25 20\n', esperado: '1.6000 0.0750 7.5000 1.2500\n' };

/**
 * Starter code and solution share their opening lines, so edit both together. Some cases sit on
 * the limits on purpose: in ra-02, uva and pera have support 1/4, equal to `min_sup`, and must
 * pass. In ra-06, 4 × 64 / (8 × 16) is a lift of exactly 2 and fails `> 2`, while the pair with
 * `nab` 3 passes, so the third count is 2. There `sf(nab - 1)` is the chance of `nab` or more,
 * since `sf` excludes its own argument. Sorting by rounded lift lets the names decide between
 * rules that print the same lift.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ra-01',
    titulo: 'Suporte, confiança e lift',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada tem N, o número de cestas. Cada uma das N linhas seguintes é uma cesta, com os itens
        separados por espaço. A última linha tem dois itens, A e B: é a regra A → B. Cada um deles aparece em alguma cesta.
      </p>
      <p>Imprima três linhas, com 3 casas decimais:</p>
      <ol>
        <li>o suporte da regra: a fração das cestas que têm A e B;</li>
        <li>a confiança: esse suporte dividido pela fração das cestas com A;</li>
        <li>o lift: a confiança dividida pela fração das cestas com B.</li>
      </ol>
      ${exemplo(quatroCestas)}
    `,
    setup: '',
    casos: [
      quatroCestas,
      { stdin: '5\ncerveja carvao\ncerveja\ncarvao sal\ncerveja carvao sal\nrefri\ncarvao cerveja\n' },
      { stdin: '6\ncafe\ncafe acucar\ncafe\nacucar\ncafe leite\ncafe\nleite cafe\n' },
    ],
    tolerancia: null,
    template: py`
      n = int(input())
      cestas = [set(input().split()) for _ in range(n)]
      a, b = input().split()

      # Imprima o suporte, a confiança e o lift de a → b
    `,
    dica: 'sum(a in c and b in c for c in cestas) conta as cestas com os dois. A confiança divide o suporte da regra pelo de A; o lift divide a confiança pelo de B.',
    solucao: py`
      n = int(input())
      cestas = [set(input().split()) for _ in range(n)]
      a, b = input().split()

      sup_a = sum(a in c for c in cestas) / n
      sup_b = sum(b in c for c in cestas) / n
      sup_ab = sum(a in c and b in c for c in cestas) / n
      confianca = sup_ab / sup_a
      print(f'{sup_ab:.3f}')
      print(f'{confianca:.3f}')
      print(f'{confianca / sup_b:.3f}')
    `,
  },
  {
    id: 'ra-02',
    titulo: 'Itens frequentes',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Este é o primeiro nível do Apriori. Já existem <code>transacoes</code>, uma lista de cestas, cada uma com a sua lista de
        itens, e o número <code>min_sup</code>. O suporte de um item é a fração das cestas em que ele aparece. Um item repetido na
        mesma cesta conta uma vez só.
      </p>
      <p>
        Imprima os itens com suporte maior ou igual a <code>min_sup</code>, um por linha: o nome, um espaço e o suporte, com 3
        casas decimais. Vá do maior suporte para o menor; no empate, use a ordem alfabética. No primeiro caso, sai:
      </p>
      ${codigo('leite 0.600\npao 0.600\nmanteiga 0.400')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          transacoes = [['pao', 'leite'], ['pao', 'manteiga'], ['pao', 'leite', 'manteiga'], ['leite'], ['cafe']]
          min_sup = 0.4
        `,
      },
      {
        setup: py`
          transacoes = [['a', 'b'], ['b', 'c'], ['a', 'c'], ['a'], ['b', 'b'], ['d', 'a'], ['c', 'b', 'a']]
          min_sup = 0.3
        `,
      },
      { setup: "transacoes = [['uva'], ['pera'], ['kiwi'], ['kiwi']]\nmin_sup = 0.25" },
    ],
    tolerancia: null,
    template: py`
      n = len(transacoes)

      # Conte em quantas cestas cada item aparece
    `,
    dica: 'Percorra set(cesta), para o item repetido contar uma vez. Para ordenar pares (item, suporte), use key=lambda par: (-par[1], par[0]).',
    solucao: py`
      n = len(transacoes)

      contagem = {}
      for cesta in transacoes:
          for item in set(cesta):
              contagem[item] = contagem.get(item, 0) + 1

      frequentes = [(item, vezes / n) for item, vezes in contagem.items() if vezes / n >= min_sup]
      for item, suporte in sorted(frequentes, key=lambda par: (-par[1], par[0])):
          print(f'{item} {suporte:.3f}')
    `,
  },
  {
    id: 'ra-03',
    titulo: 'Todas as regras de pares',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>transacoes</code> tem as cestas. Ache todas as regras A → B, com um item de cada lado e A diferente de B,
        que têm suporte ≥ 0,2 e confiança ≥ 0,5. A → B e B → A são duas regras. O lift é o suporte da regra dividido pelo produto
        dos suportes de A e de B.
      </p>
      <p>
        Imprima o número de regras e, depois, uma regra por linha, como abaixo, com 3 casas decimais. Ordene pelo lift
        arredondado a 3 casas, do maior para o menor. No empate, use a ordem alfabética de A e, depois, a de B. No primeiro caso,
        a saída começa assim:
      </p>
      ${codigo(
        '5\nmanteiga -> pao sup 0.500 conf 1.000 lift 1.333\npao -> manteiga sup 0.500 conf 0.667 lift 1.333',
      )}
    `,
    setup: '',
    casos: [
      {
        setup:
          "transacoes = [['pao', 'leite'], ['pao', 'manteiga'], ['pao', 'leite', 'manteiga'], ['leite']]",
      },
      {
        setup: py`
          transacoes = [['cerveja', 'carvao'], ['cerveja', 'carvao', 'sal'], ['carvao', 'sal'],
                        ['cerveja'], ['refri', 'sal'], ['cerveja', 'carvao']]
        `,
      },
      // Suporte e confiança iguais aos mínimos, e empates de lift.
      { setup: "transacoes = [['c', 'b', 'a'], ['c'], ['d'], ['d'], ['d']]" },
    ],
    tolerancia: 0.001,
    template: py`
      n = len(transacoes)
      cestas = [set(t) for t in transacoes]
      itens = sorted(set().union(*cestas))

      def sup(*grupo):
          """A fração das cestas com todos os itens: sup('pao'), sup('pao', 'leite')."""
          return sum(set(grupo) <= cesta for cesta in cestas) / n

      # Monte, ordene e imprima as regras
    `,
    dica: 'Faça dois laços sobre itens e pule a == b. Guarde tuplas (a, b, suporte, confiança, lift) e ordene com key=lambda r: (-round(r[4], 3), r[0], r[1]).',
    solucao: py`
      n = len(transacoes)
      cestas = [set(t) for t in transacoes]
      itens = sorted(set().union(*cestas))

      def sup(*grupo):
          """A fração das cestas com todos os itens: sup('pao'), sup('pao', 'leite')."""
          return sum(set(grupo) <= cesta for cesta in cestas) / n

      regras = []
      for a in itens:
          for b in itens:
              if a == b:
                  continue
              sup_ab = sup(a, b)
              if sup_ab >= 0.2 and sup_ab / sup(a) >= 0.5:
                  regras.append((a, b, sup_ab, sup_ab / sup(a), sup_ab / (sup(a) * sup(b))))

      regras.sort(key=lambda r: (-round(r[4], 3), r[0], r[1]))
      print(len(regras))
      for a, b, sup_ab, conf, lift in regras:
          print(f'{a} -> {b} sup {sup_ab:.3f} conf {conf:.3f} lift {lift:.3f}')
    `,
  },
  {
    id: 'ra-04',
    titulo: 'Combos para o supermercado',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um supermercado de bairro quer montar combos promocionais e mudar a arrumação das prateleiras. O dono exportou 1.200
        vendas do caixa e pergunta: o que os clientes levam junto?
      </p>
      <p>
        O DataFrame <code>df</code> tem as colunas <code>venda</code> e <code>produto</code>, com uma linha por produto vendido.
        O código inicial o transforma na matriz de cestas. Ache as regras A → B, com um produto de cada lado e A diferente de B,
        que têm suporte ≥ 0,03, confiança ≥ 0,3 e lift &gt; 1,5. A → B e B → A são duas regras.
      </p>
      <p>
        Imprima o número de regras e, depois, as 5 primeiras, com 3 casas decimais. Ordene pelo lift arredondado a 3 casas, do
        maior para o menor. No empate, use a ordem alfabética de A e, depois, a de B. Cada regra sai neste formato:
      </p>
      ${codigo('pao -> manteiga sup 0.200 conf 0.400 lift 1.600')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          comuns = ['arroz', 'feijao', 'leite', 'pao', 'banana', 'ovos', 'sabao', 'refrigerante']
          ligados = [('cerveja', 'carvao', 0.10, 0.55), ('fralda', 'lenco_umedecido', 0.06, 0.6),
                     ('macarrao', 'molho_tomate', 0.12, 0.5), ('cafe', 'filtro', 0.15, 0.35)]
          linhas = []
          for venda in range(1, 1201):
              k = r.integers(1, 5)
              produtos = set(r.choice(comuns, k, replace=False).tolist())
              for a, b, p_a, p_b in ligados:
                  if r.random() < p_a:
                      produtos.add(a)
                      if r.random() < p_b:
                          produtos.add(b)
                  elif r.random() < 0.02:
                      produtos.add(b)
              linhas += [(venda, produto) for produto in sorted(produtos)]
          return pd.DataFrame(linhas, columns=['venda', 'produto'])
    `,
    casos: [{ setup: 'df = _gerar(23)' }, { setup: 'df = _gerar(41)' }],
    tolerancia: 0.001,
    template: py`
      import pandas as pd

      cesta = pd.crosstab(df['venda'], df['produto']) > 0
      suporte = cesta.mean()

      # Monte, ordene e imprima as regras
    `,
    dica: 'O suporte de uma regra é (cesta[a] & cesta[b]).mean(). Aplique os três filtros e ordene como no exercício anterior: menos o lift arredondado, depois A, depois B.',
    solucao: py`
      import pandas as pd

      cesta = pd.crosstab(df['venda'], df['produto']) > 0
      suporte = cesta.mean()

      regras = []
      for a in cesta.columns:
          for b in cesta.columns:
              if a == b:
                  continue
              sup_ab = (cesta[a] & cesta[b]).mean()
              conf = sup_ab / suporte[a]
              lift = sup_ab / (suporte[a] * suporte[b])
              if sup_ab >= 0.03 and conf >= 0.3 and lift > 1.5:
                  regras.append((a, b, sup_ab, conf, lift))

      regras.sort(key=lambda r: (-round(r[4], 3), r[0], r[1]))
      print(len(regras))
      for a, b, sup_ab, conf, lift in regras[:5]:
          print(f'{a} -> {b} sup {sup_ab:.3f} conf {conf:.3f} lift {lift:.3f}')
    `,
  },
  {
    id: 'ra-05',
    titulo: 'Leverage e convicção',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem uma ou mais linhas. Cada uma descreve uma regra A → B com quatro inteiros: o total de cestas, N, e quantas
        delas têm A, têm B e têm os dois. Para cada linha, imprima outra com estes quatro valores, com 4 casas decimais e
        separados por um espaço:
      </p>
      <ol>
        <li>o lift: confiança ÷ P(B), em que a confiança é P(A e B) ÷ P(A);</li>
        <li>o leverage: P(A e B) − P(A) × P(B);</li>
        <li>o volume extra: leverage × N;</li>
        <li>a convicção: (1 − P(B)) ÷ (1 − confiança), ou o texto <code>inf</code> se a confiança for 1.</li>
      </ol>
      ${exemplo(padaria)}
    `,
    setup: '',
    casos: [padaria, { stdin: '12000 1650 900 795\n12000 40 30 1\n1000 10 400 10\n' }],
    tolerancia: 0.0001,
    template: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          n, na, nb, nab = map(int, linha.split())
          # Imprima o lift, o leverage, o volume extra e a convicção
    `,
    dica: 'Divida as três contagens por n para ter as probabilidades. A confiança é P(A e B) / P(A); veja se ela é 1 antes de calcular (1 - P(B)) / (1 - confiança).',
    solucao: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          n, na, nb, nab = map(int, linha.split())
          pa, pb, pab = na / n, nb / n, nab / n
          confianca = pab / pa
          leverage = pab - pa * pb
          conviccao = 'inf' if confianca == 1 else f'{(1 - pb) / (1 - confianca):.4f}'
          print(f'{confianca / pb:.4f} {leverage:.4f} {leverage * n:.4f} {conviccao}')
    `,
  },
  {
    id: 'ra-06',
    titulo: 'Quantas regras sobrevivem',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>pares</code> tem uma linha por par de produtos. A coluna <code>n</code> é o total de cestas;
        <code>na</code>, <code>nb</code> e <code>nab</code> dizem quantas têm A, têm B e têm os dois. Só cerca de um décimo dos
        pares tem relação de verdade.
      </p>
      <p>
        O código inicial calcula o p-valor de cada par: a chance de <code>nab</code> cestas conjuntas ou mais, se os dois produtos
        fossem independentes. Compare três filtros. Imprima, um por linha, quantos pares têm:
      </p>
      <ol>
        <li>p &lt; 0,05;</li>
        <li>p × (número de pares) &lt; 0,05, a correção de Bonferroni;</li>
        <li>lift &gt; 2 e <code>nab</code> ≥ 3.</li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('52\n27\n41')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      from scipy.stats import hypergeom

      def _gerar(seed, m=400, n=5000):
          r = np.random.default_rng(seed)
          na = r.integers(20, 600, m)
          nb = r.integers(20, 600, m)
          esperado = na * nb / n
          forte = r.random(m) < 0.1
          com_relacao = np.minimum(np.minimum(na, nb), r.poisson(3 * esperado))
          nab = np.where(forte, com_relacao, r.poisson(esperado))
          return pd.DataFrame({'n': n, 'na': na, 'nb': nb, 'nab': nab})
    `,
    casos: [
      { setup: 'pares = _gerar(1)' },
      { setup: 'pares = _gerar(2)' },
      // Um par com lift 2 exato e outro com 3 cestas conjuntas.
      { setup: "pares = pd.DataFrame({'n': 64, 'na': 8, 'nb': [16, 8, 8, 8], 'nab': [4, 3, 2, 4]})" },
    ],
    tolerancia: null,
    template: py`
      p = hypergeom.sf(pares['nab'] - 1, pares['n'], pares['na'], pares['nb'])

      # Imprima as três contagens
    `,
    dica: 'Com contagens, o lift é nab * n / (na * nb). A soma de uma máscara booleana diz quantas linhas passam.',
    solucao: py`
      p = hypergeom.sf(pares['nab'] - 1, pares['n'], pares['na'], pares['nb'])

      lift = pares['nab'] * pares['n'] / (pares['na'] * pares['nb'])
      print((p < 0.05).sum())
      print((p * len(pares) < 0.05).sum())
      print(((lift > 2) & (pares['nab'] >= 3)).sum())
    `,
  },
];
