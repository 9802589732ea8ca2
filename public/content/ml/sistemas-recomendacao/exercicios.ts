/*
 * Assembles the exercises on recommender systems: for each one, a statement in HTML and, as Python
 * text, a template, a hint, a model solution and the cases to try it on. No Python runs here;
 * html, py, exemplo and codigo only build the content. In stdin mode the data of a case is its
 * input text. In variaveis mode it is Python code: the setup of the exercise comes first and the
 * setup of the case completes it, leaving names such as R, df or comprou ready for the solution.
 * Sample outputs are literals, so a changed input or formula means working them out again.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';
import { MATRIZ_EM_PYTHON } from './dados';

/**
 * Sample of rec-01: exemplo shows both fields, and the first case reuses only stdin, so the
 * statement and that case have the same input. Both users rated positions 0, 2 and 4, hence 3. The
 * raw cosine is (5×4 + 4×5 + 1×2) ÷ √(42 × 45) = 0.9661. For Pearson, the means cover every rating
 * of each user, 13 ÷ 4 = 3.25 and 16 ÷ 5 = 3.2, and the deviations (1.75, 0.75, −2.25) and (0.8,
 * 1.8, −1.2) give 5.45 ÷ 6.798 = 0.8017. Using the means of the shared ratings alone would change
 * this last number.
 */
const anaEBia = { stdin: '5 3 4 0 1 0\n4 0 5 4 2 1\n', esperado: '3\n0.9661\n0.8017\n' };
/**
 * Sample of rec-03, with the three lines in the order the template reads them: the list, T and k.
 * Hits at positions 1 and 3 give precision 2 ÷ 5 = 0.4 and recall 2 ÷ 3 = 0.6667. AP adds the
 * precision at each hit, 1 + 2/3, and divides by min(3, 5) = 3: 0.5556. DCG is 1 + 0.5 = 1.5 and
 * the ideal is 1 + 0.6309 + 0.5 = 2.1309, so NDCG is 0.7039. LISTA in dados.ts holds the same list
 * for the metrics figure, but nothing ties the two, so a change here has to be repeated there.
 */
const listaDeCinco = { stdin: '1 0 1 0 0\n3\n5\n', esperado: '0.4000\n0.6667\n0.5556\n0.7039\n' };
/**
 * Sample of rec-06, whose whole object also serves as the first case. With a = 3, b = 1 and c = 3,
 * det is 9 − 1 = 8 and P is [[0.375, −0.125], [−0.125, 0.375]], so both weights are 0.125 ÷ 0.375
 * = 0.3333. They match because a = c. The second case tells the two directions apart: 10 4 6 gives
 * b ÷ a = 0.4 and b ÷ c = 0.6667, so a solution that swaps them fails there and not here. The
 * solution divides by det, so an added line must not have ac = b².
 */
const doisItens = { stdin: '3 1 3\n', esperado: '0.3333 0.3333\n' };

/**
 * Setup of rec-02 and rec-04. The import has to come first because the inserted block uses np at
 * once, in nan = np.nan. That name matters too: a case of rec-02 writes nan into R[4, :5]. Some
 * cases overwrite cells of R, so each one counts on a newly built matrix; if R[2, 4] = 1 lasted
 * into the next case, where u is 2, Caio's mean would include it. These ratings also tie rec-04 to
 * the factors in dados.ts: for alvo (0, 3), 0.6818 × 0.1689 + 1.8849 × 1.5825 ≈ 3.10, the value in
 * the statement.
 */
const NOTAS_DOS_FILMES = py`
  import numpy as np

  ${MATRIZ_EM_PYTHON}
`;

/**
 * Goes inside an open paragraph in rec-02 and rec-04, with more text right after it, so it has to
 * stay inline and end in a full sentence. It spells out the names, their order and the shape of R,
 * which the code takes from MATRIZ: a new person or film there means editing this text and also
 * the sizes (5, 2) and (6, 2) in the statement of rec-04, since only its solution reads R.shape.
 * Empty cells are nan rather than 0, and both solutions find them with np.isnan, because nan ==
 * nan is False in Python.
 */
const SOBRE_R = html`
  O array <code>R</code> traz as notas do artigo. As linhas 0 a 4 são Ana, Bia, Caio, Duda e Edu. As colunas 0 a 5 são
  os seis filmes. Onde não há nota, há <code>nan</code>.
`;

/**
 * Within an entry, statement, setup, template, hint and solution share variable names, so a rename
 * has to reach all of them. The code of rec-07 has no import because its setup brings np. In
 * rec-05, items already rated get −1, below any count or cosine sum, as neither can be negative
 * here; the stable sort then leaves ties in item order, and reindex puts the rows of A in the
 * order of teste, which the zip depends on. First case of rec-07: recalls of 2/3, 0 and 4/5
 * average 0.4889, and 10 distinct items out of 20 give 0.5000.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'rec-01',
    titulo: 'Cosseno e Pearson entre dois usuários',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem duas linhas, cada uma com as notas de um usuário para os mesmos 6 itens, separadas por espaço. O 0
        quer dizer "não avaliou". Olhando só os itens que os dois avaliaram, imprima, um por linha:
      </p>
      <ol>
        <li>quantos são esses itens;</li>
        <li>o cosseno entre as notas cruas, com 4 casas decimais;</li>
        <li>
          a similaridade de Pearson centrada, com 4 casas: o mesmo cosseno, depois de subtrair de cada nota a média de
          <strong>todas</strong> as notas daquele usuário, e não só das notas em comum.
        </li>
      </ol>
      <p>Sem itens em comum, ou se um dos vetores tem norma zero, a similaridade é 0.</p>
      ${exemplo(anaEBia)}
    `,
    setup: '',
    casos: [
      { stdin: anaEBia.stdin },
      { stdin: '5 3 4 0 1 0\n1 2 0 1 5 4\n' },
      { stdin: '5 0 0 0 0 0\n0 3 4 0 0 0\n' },
      // Quem dá sempre a mesma nota fica com norma zero depois de centrar.
      { stdin: '3 3 3 3 0 0\n5 1 4 2 0 3\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      import numpy as np

      a = np.array(input().split(), dtype=float)
      b = np.array(input().split(), dtype=float)

      # Imprima o número de itens em comum, o cosseno e a similaridade de Pearson
    `,
    dica: 'A máscara (a > 0) & (b > 0) marca os itens em comum, e a[a > 0].mean() é a média do usuário. O cosseno é o produto interno dividido pelo produto das normas.',
    solucao: py`
      import numpy as np

      a = np.array(input().split(), dtype=float)
      b = np.array(input().split(), dtype=float)

      def cosseno(x, y):
          normas = np.linalg.norm(x) * np.linalg.norm(y)
          return x @ y / normas if normas > 0 else 0.0

      comuns = (a > 0) & (b > 0)
      cru = centrado = 0.0
      if comuns.any():
          cru = cosseno(a[comuns], b[comuns])
          centrado = cosseno(a[comuns] - a[a > 0].mean(), b[comuns] - b[b > 0].mean())
      print(comuns.sum())
      print(f'{cru:.4f}')
      print(f'{centrado:.4f}')
    `,
  },
  {
    id: 'rec-02',
    titulo: 'Prevendo uma nota pelos vizinhos',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        ${SOBRE_R} Em alguns casos de teste, algumas notas mudam ou somem. Preveja a nota do usuário <code>u</code> para
        o filme <code>i</code>, com até <code>k</code> vizinhos:
      </p>
      <ol>
        <li>
          Copie <code>R</code> e ponha <code>nan</code> na célula (u, i). Se havia uma nota ali, ela não entra em conta
          nenhuma, nem na média de u.
        </li>
        <li>
          Para cada outro usuário v que avaliou i, calcule a similaridade de Pearson centrada com u: o cosseno, nos filmes
          que os dois avaliaram, das notas menos a média de todas as notas de cada um. Sem filmes em comum, ou com norma
          zero, ela é 0.
        </li>
        <li>Dos que têm similaridade s &gt; 0, fique com os k mais parecidos. No empate, vem antes o menor índice.</li>
        <li>
          A previsão é média(u) + Σ s × (R[v, i] − média(v)) ÷ Σ |s|. Sem nenhum vizinho, é a média de u.
        </li>
      </ol>
      <p>
        Imprima a previsão, com 3 casas decimais. Na segunda linha, imprima os índices dos vizinhos, do mais ao menos
        parecido e separados por espaço, ou <code>nenhum</code>. Para Ana e "Emma" (u = 0, i = 5, k = 2), sai:
      </p>
      ${codigo('1.288\n3 1')}
    `,
    setup: NOTAS_DOS_FILMES,
    casos: [
      { setup: 'u, i, k = 0, 5, 2' },
      // Com essa nota, Caio também se parece com Ana: são dois vizinhos para k = 1.
      { setup: 'R[2, 4] = 1\nu, i, k = 0, 3, 1' },
      { setup: 'u, i, k = 2, 0, 2' },
      { setup: 'u, i, k = 4, 0, 3' },
      // Duda empata com Bia, e Edu não tem filmes em comum com Ana.
      { setup: 'R[3] = R[1]\nR[4, :5] = nan\nu, i, k = 0, 5, 3' },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np

      # R, u, i e k já existem
    `,
    dica: 'Depois de esconder a célula, np.nanmean(copia, axis=1) dá a média de cada usuário, e ~np.isnan(copia[u]) & ~np.isnan(copia[v]) marca os filmes em comum. Ordene da maior similaridade para a menor e fique só com as positivas.',
    solucao: py`
      import numpy as np

      notas = R.copy()
      notas[u, i] = np.nan
      avaliou = ~np.isnan(notas)
      medias = np.nanmean(notas, axis=1)
      desvios = notas - medias[:, None]

      def similaridade(v):
          comuns = avaliou[u] & avaliou[v]
          a, b = desvios[u, comuns], desvios[v, comuns]
          normas = np.linalg.norm(a) * np.linalg.norm(b)
          return a @ b / normas if normas > 0 else 0.0

      s = {v: similaridade(v) for v in range(len(notas)) if avaliou[v, i]}
      vizinhos = sorted((v for v in s if s[v] > 0), key=lambda v: -s[v])[:k]

      previsao = medias[u]
      if vizinhos:
          previsao += np.average(desvios[vizinhos, i], weights=[s[v] for v in vizinhos])
      print(f'{previsao:.3f}')
      print(' '.join(map(str, vizinhos)) or 'nenhum')
    `,
  },
  {
    id: 'rec-03',
    titulo: 'precision, recall, AP e NDCG',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem três linhas. A primeira é uma lista recomendada, em ordem, com 1 nos itens relevantes e 0 nos outros.
        A segunda é T, o número de itens relevantes que o usuário tem no teste; alguns podem ter ficado fora da lista. A
        terceira é o corte k.
      </p>
      <p>Olhando só as k primeiras posições, contadas a partir de 1, imprima com 4 casas decimais, uma por linha:</p>
      <ol>
        <li><strong>precision@k:</strong> acertos ÷ k;</li>
        <li><strong>recall@k:</strong> acertos ÷ T. Aqui o denominador é T inteiro, e não min(T, k);</li>
        <li><strong>AP@k:</strong> a soma da precisão até cada posição com acerto, dividida por min(T, k);</li>
        <li>
          <strong>NDCG@k:</strong> DCG ÷ DCG ideal. O DCG soma 1 ÷ log₂(p + 1) nas posições p com acerto. O ideal é o de
          uma lista com min(T, k) acertos nas primeiras posições.
        </li>
      </ol>
      ${exemplo(listaDeCinco)}
    `,
    setup: '',
    casos: [
      { stdin: listaDeCinco.stdin },
      { stdin: '0 0 0 1 1 0 0 1\n4\n5\n' },
      { stdin: '1 1 1 0 0 0\n3\n3\n' },
      { stdin: '1 0 1 1 0\n4\n2\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      import math

      lista = [int(v) for v in input().split()]
      T = int(input())
      k = int(input())

      # Imprima precision@k, recall@k, AP@k e NDCG@k
    `,
    dica: 'Percorra enumerate(lista[:k], start=1). A cada acerto na posição p, some (acertos até ali) ÷ p para o AP e 1 ÷ math.log2(p + 1) para o DCG. O ideal tem min(T, k) acertos seguidos.',
    solucao: py`
      import math

      lista = [int(v) for v in input().split()]
      T = int(input())
      k = int(input())

      acertos = precisoes = dcg = 0
      for p, relevante in enumerate(lista[:k], start=1):
          if relevante:
              acertos += 1
              precisoes += acertos / p
              dcg += 1 / math.log2(p + 1)
      ideal = sum(1 / math.log2(p + 1) for p in range(1, min(T, k) + 1))

      for metrica in (acertos / k, acertos / T, precisoes / min(T, k), dcg / ideal):
          print(f'{metrica:.4f}')
    `,
  },
  {
    id: 'rec-04',
    titulo: 'Fatoração de matrizes com ALS',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        ${SOBRE_R} Também já existem a regularização <code>lam</code> e o par <code>alvo</code>, (usuário, filme), de uma
        célula vazia. Fatore a matriz com 2 fatores:
      </p>
      <ol>
        <li>
          Com <code>r = np.random.RandomState(0)</code>, sorteie <code>U = r.normal(scale=0.5, size=(5, 2))</code> e,
          depois, <code>V = r.normal(scale=0.5, size=(6, 2))</code>.
        </li>
        <li>
          Para cada usuário u, chame de Vo as linhas de V dos filmes que ele avaliou. O novo U[u] é o x que resolve
          (VoᵀVo + lam × I) x = Voᵀ × (as notas de u).
        </li>
        <li>Para cada filme, faça o mesmo com as linhas de U de quem o avaliou e as notas que ele recebeu.</li>
        <li>Faça os passos 2 e 3 trinta vezes. As previsões são P = U Vᵀ.</li>
      </ol>
      <p>
        Imprima o RMSE de P nas notas conhecidas, com 4 casas decimais. Na segunda linha, imprima a previsão em
        <code>alvo</code>, com 2 casas. Só ela é limitada ao intervalo de 1 a 5. Com <code>lam = 1.0</code> e
        <code>alvo = (0, 3)</code>, sai:
      </p>
      ${codigo('0.4917\n3.10')}
    `,
    setup: NOTAS_DOS_FILMES,
    casos: [
      { setup: 'lam, alvo = 1.0, (0, 3)' },
      { setup: 'lam, alvo = 0.1, (0, 5)' },
      { setup: 'lam, alvo = 1.0, (4, 0)' },
    ],
    tolerancia: 0.01,
    template: py`
      import numpy as np

      # R, lam e alvo já existem
      M = ~np.isnan(R)  # True onde há nota
    `,
    dica: 'V[M[u]] são as linhas dos filmes que u avaliou, e R[u, M[u]], as notas dele; np.linalg.solve resolve o sistema. Para um filme i, use U[M[:, i]]. O RMSE só conta as células de M.',
    solucao: py`
      import numpy as np

      M = ~np.isnan(R)  # True onde há nota
      r = np.random.RandomState(0)
      U = r.normal(scale=0.5, size=(R.shape[0], 2))
      V = r.normal(scale=0.5, size=(R.shape[1], 2))

      def resolver(fixos, notas):
          return np.linalg.solve(fixos.T @ fixos + lam * np.eye(2), fixos.T @ notas)

      for _ in range(30):
          for u in range(len(U)):
              U[u] = resolver(V[M[u]], R[u, M[u]])
          for i in range(len(V)):
              V[i] = resolver(U[M[:, i]], R[M[:, i], i])

      P = U @ V.T
      rmse = np.sqrt(np.mean((R[M] - P[M]) ** 2))
      print(f'{rmse:.4f}')
      print(f'{np.clip(P[alvo], 1, 5):.2f}')
    `,
  },
  {
    id: 'rec-05',
    titulo: 'Loja: popularidade contra item-based',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma loja quer recomendar 5 produtos a cada cliente. Vale a pena personalizar, ou basta
        mostrar os mais populares? O DataFrame <code>df</code> tem uma linha por avaliação: <code>usuario</code>,
        <code>item</code>, <code>nota</code> (de 1 a 5) e <code>ordem</code> (0, 1, 2…, a sequência das avaliações de cada
        cliente).
      </p>
      <ol>
        <li>O teste é a avaliação de maior <code>ordem</code> de cada cliente. O resto é o treino.</li>
        <li>
          Monte a matriz clientes × itens com as <strong>notas</strong> do treino, e 0 onde não há nota. As colunas são
          todos os itens de <code>df</code>, em ordem crescente, mesmo os que só aparecem no teste.
        </li>
        <li><strong>Popularidade:</strong> o escore de um item é o número de avaliações dele no treino.</li>
        <li>
          <strong>Item-based:</strong> calcule o cosseno entre as colunas inteiras da matriz, com os zeros, e zere a
          diagonal. Uma coluna só de zeros tem similaridade 0. O escore de um item é a soma das similaridades dele com os
          itens que o cliente avaliou no treino, sem multiplicar pelas notas.
        </li>
        <li>
          Nos dois modelos, dê escore −1 ao que o cliente já avaliou no treino e recomende os 5 maiores. No empate, vem
          antes o menor item: <code>np.argsort(-escore, kind='stable')</code>.
        </li>
      </ol>
      <p>
        O <em>hit rate@5</em> é a fração dos clientes cujo item de teste está entre os 5. Imprima o da popularidade, o do
        item-based e a diferença (item-based − popularidade), um por linha, com 3 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('0.250\n0.400\n0.150')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, nu=80, ni=40):
          r = np.random.RandomState(seed)
          grupo_do_usuario = r.randint(0, 2, nu)
          grupo_do_item = (np.arange(ni) >= ni // 2).astype(int)
          popularidade = r.uniform(0.5, 1.5, ni)
          popularidade[:3] *= 3
          linhas = []
          for u in range(nu):
              mesmo_grupo = grupo_do_item == grupo_do_usuario[u]
              pesos = np.where(mesmo_grupo, 1.0, 0.12) * popularidade
              quantos = r.randint(8, 15)
              itens = r.permutation(r.choice(ni, quantos, replace=False, p=pesos / pesos.sum()))
              for t, i in enumerate(itens):
                  nota = round(r.normal(4.2 if mesmo_grupo[i] else 2.5, 0.8))
                  linhas.append((u, int(i), min(max(nota, 1), 5), t))
          return pd.DataFrame(linhas, columns=['usuario', 'item', 'nota', 'ordem'])
    `,
    casos: [
      { setup: 'df = _gerar(0)' },
      { setup: 'df = _gerar(4)' },
      // As linhas fora de ordem: a última avaliação é a de maior `ordem`, e não a de baixo.
      { setup: 'df = _gerar(7).sample(frac=1, random_state=0).reset_index(drop=True)' },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      import pandas as pd

      k = 5
    `,
    dica: 'Com a matriz A em floats (pivot_table e reindex), S = A.T @ A / np.outer(normas, normas), trocando por 1 as normas iguais a 0. Para um cliente, visto = A[u] > 0 e o escore é S[:, visto].sum(axis=1). A popularidade é (A > 0).sum(axis=0).',
    solucao: py`
      import numpy as np
      import pandas as pd

      k = 5
      ultima = df['ordem'] == df.groupby('usuario')['ordem'].transform('max')
      treino, teste = df[~ultima], df[ultima].sort_values('usuario')
      itens = np.sort(df['item'].unique())
      tabela = treino.pivot_table(index='usuario', columns='item', values='nota', fill_value=0)
      A = tabela.reindex(index=teste['usuario'], columns=itens, fill_value=0).to_numpy(dtype=float)
      visto = A > 0

      normas = np.linalg.norm(A, axis=0)
      normas[normas == 0] = 1
      S = A.T @ A / np.outer(normas, normas)
      np.fill_diagonal(S, 0)

      def hit_rate(escores):
          ordem = np.argsort(-np.where(visto, -1, escores), axis=1, kind='stable')
          listas = itens[ordem[:, :k]]
          return np.mean([item in lista for item, lista in zip(teste['item'], listas)])

      popularidade = hit_rate(visto.sum(axis=0))
      item_based = hit_rate(visto @ S)
      for valor in (popularidade, item_based, item_based - popularidade):
          print(f'{valor:.3f}')
    `,
  },
  {
    id: 'rec-06',
    titulo: 'EASE com dois itens, à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Com dois itens, a matriz G = XᵀX + λI do EASE é [[a, b], [b, c]]. A entrada tem uma ou mais linhas, cada uma com a,
        b e c, separados por espaço.
      </p>
      <p>
        Para cada linha, calcule P = G⁻¹ e os dois pesos: B₁₂ = −P₁₂ ÷ P₂₂, o que comprar o item 1 soma ao escore do item
        2, e B₂₁ = −P₂₁ ÷ P₁₁, o contrário. Imprima B₁₂ e B₂₁ na mesma linha, com 4 casas decimais e separados por um
        espaço. Repare que eles só são iguais quando a = c ou b = 0.
      </p>
      ${exemplo(doisItens)}
    `,
    setup: '',
    casos: [doisItens, { stdin: '10 4 6\n5 0 7\n12 6 4\n' }],
    tolerancia: 0.0001,
    template: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          a, b, c = map(float, linha.split())
          # Imprima B12 e B21
    `,
    dica: 'A inversa de [[a, b], [b, c]] é [[c, −b], [−b, a]] dividida por ac − b². Na hora de dividir um elemento por outro, esse fator se cancela.',
    solucao: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          a, b, c = map(float, linha.split())
          det = a * c - b * b
          P = [[c / det, -b / det], [-b / det, a / det]]
          B12 = -P[0][1] / P[1][1]  # = b / a
          B21 = -P[1][0] / P[0][0]  # = b / c
          print(f'{B12:.4f} {B21:.4f}')
    `,
  },
  {
    id: 'rec-07',
    titulo: 'Recall, NDCG e cobertura',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O dicionário <code>listas</code> leva cada cliente à lista dos 5 itens que lhe foram recomendados, em ordem. O
        dicionário <code>comprou</code> leva cada um ao conjunto (<code>set</code>) dos itens que comprou depois. O catálogo
        tem <code>N_ITENS</code> itens. Imprima, com 4 casas decimais, um por linha:
      </p>
      <ol>
        <li>
          o <strong>recall@5</strong> médio dos clientes. Aqui, como no projeto guiado, ele é acertos ÷ min(comprados, 5),
          e não acertos ÷ comprados: quem comprou 6 itens também pode chegar a 1;
        </li>
        <li>
          o <strong>NDCG@5</strong> médio. Um acerto na posição p, de 1 a 5, vale 1 ÷ log₂(p + 1), e o ideal é a soma dos
          min(comprados, 5) primeiros descontos;
        </li>
        <li>a <strong>cobertura</strong>: os itens distintos de todas as listas ÷ <code>N_ITENS</code>.</li>
      </ol>
      <p>Um cliente sem acertos entra nas duas médias com 0. No primeiro caso, sai:</p>
      ${codigo('0.4889\n0.4360\n0.5000')}
    `,
    setup: py`
      import numpy as np

      listas = {'lia': [3, 7, 1, 9, 4], 'rui': [7, 3, 2, 8, 5], 'teo': [1, 3, 7, 6, 0]}
      N_ITENS = 20
    `,
    casos: [
      { setup: "comprou = {'lia': {7, 4, 11}, 'rui': {12}, 'teo': {1, 0, 6, 3, 9, 15}}" },
      { setup: "comprou = {'lia': {3}, 'rui': {3, 2}, 'teo': {19, 18}}" },
    ],
    tolerancia: 0.0001,
    template: py`
      descontos = [1 / np.log2(p + 1) for p in range(1, 6)]
    `,
    dica: '[item in comprou[cliente] for item in lista] marca o acerto de cada posição. Com m = min(len(comprou[cliente]), 5), o ideal é sum(descontos[:m]).',
    solucao: py`
      descontos = [1 / np.log2(p + 1) for p in range(1, 6)]

      recalls, ndcgs = [], []
      for cliente, lista in listas.items():
          acertos = [item in comprou[cliente] for item in lista]
          m = min(len(comprou[cliente]), 5)
          recalls.append(sum(acertos) / m)
          ndcgs.append(np.dot(acertos, descontos) / sum(descontos[:m]))
      mostrados = {item for lista in listas.values() for item in lista}

      print(f'{np.mean(recalls):.4f}')
      print(f'{np.mean(ndcgs):.4f}')
      print(f'{len(mostrados) / N_ITENS:.4f}')
    `,
  },
];
