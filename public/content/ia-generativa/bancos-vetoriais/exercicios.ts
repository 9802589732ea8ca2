/*
 * Builds the exercise list for vector search, with each entry joining a Portuguese statement,
 * Python code and the data that code runs on. Two entries share the Python search function, which
 * is both printed in a statement and placed in the setup code, so readers see the same text that
 * their solution calls. The stdin samples are likewise one object each, used by the statement and
 * by the first test case. Everything is evaluated while the module loads, and the constants feed
 * the array literal directly, so they have to be declared before it: reading a const earlier
 * throws a ReferenceError.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Ranks the centres by distance to q, keeps the nprobe nearest groups and sorts just the vectors
 * in them. The result holds positions in X, not in candidatos, so callers can intersect it with
 * exact neighbours. flatnonzero yields ascending positions and the sort is stable, so equal
 * distances keep the lower index first. The cost counts every centre plus every candidate: 16
 * centres and 150 candidates give 166. It is taken before permitido is applied, so a filter
 * doesn't lower it. Fewer than k results come back when the visited groups hold fewer allowed
 * vectors. The signature is also written by hand in bv-04's statement.
 */
const IVF = py`
  def ivf_busca(X, centros, grupo, q, k, nprobe, permitido=None):
      """Os k vetores mais próximos de q nos nprobe grupos mais próximos, e quantas comparações isso custou."""
      visitados = np.argsort(np.linalg.norm(centros - q, axis=1), kind='stable')[:nprobe]
      candidatos = np.flatnonzero(np.isin(grupo, visitados))
      comparacoes = len(centros) + len(candidatos)
      if permitido is not None:
          candidatos = candidatos[permitido[candidatos]]
      ordem = np.argsort(np.linalg.norm(X[candidatos] - q, axis=1), kind='stable')
      return candidatos[ordem[:k]], comparacoes
`;

/**
 * Puts the imports ahead of the search function, which uses np without importing it. KMeans isn't
 * needed by the function itself: the bv-03 and bv-04 solutions call it with no import of their
 * own. bv-03 takes this text as its whole setup, while bv-04 embeds it and then builds its arrays
 * with np, so the imports must stay first. Both also have cases that use np, which works if this
 * code has already run. The inserted def has to end up at the same indentation as the imports,
 * because Python reads indentation as structure.
 */
const COM_IVF = py`
  import numpy as np
  from sklearn.cluster import KMeans

  ${IVF}
`;

/**
 * Sample for bv-01, worked as n × d × bits / 8 / 1e9: 1,000,000 × 1536 × 32 bits is 6.144 GB,
 * printed as 6.14, and that fits in 8, so float32 wins although the smaller formats fit too. The
 * choice compares the unrounded size. The case with a limit of 8.19 depends on this: 2,000,000 ×
 * 1024 in float32 prints as 8.19 but is 8.192, so int8 is chosen. The case with dimension 250
 * lands on exactly 1 GB and is accepted, since the test is <=. With 100,000,000 × 1024 even the
 * binary size, 12.8 GB, passes the limit of 10, which covers the "nenhum cabe" branch.
 */
const umMilhao = {
  stdin: '1000000 1536\n8\n',
  esperado: 'float32: 6.14 GB\nint8: 1.54 GB\nbinario: 0.19 GB\nescolha: float32\n',
};

/**
 * Sample for bv-05. The first line shares a and c out of four true ids, giving 2 / 4 = 0.50; the
 * second has the same ids in another order, giving 1.00, and the mean is 0.750. The divisor is the
 * number of distinct true ids, not of returned ones, so extra results don't lower recall. The
 * other case covers the remaining rules: its repeated 3 counts once (3 of 5, 0.60), its blank line
 * is skipped without using up a query number, and its last query shares nothing and scores 0.00,
 * for a mean of 0.533.
 */
const duasConsultas = {
  stdin: 'a b c d | a c e f\nx y | y x\n',
  esperado: 'consulta 1: recall 0.50\nconsulta 2: recall 1.00\nrecall medio 0.750\n',
};

/**
 * Sample for bv-06, with nprobe, recall and compared fraction on each line after the target. At
 * 0.9, nprobe 5 is left out because 0.896 is tested unrounded; 10 and 20 qualify, and 10 has the
 * smaller fraction. 0.106 prints as 10.6%, and 1 / 0.106 as 9.4. The other cases cover a recall
 * equal to the target in unsorted lines, a target nothing reaches, and a tie: both rows have
 * fraction 0.050, and min keeps the first, nprobe 4, even though nprobe 2 has the higher recall.
 * Fractions must be above zero, since the gain divides by them.
 */
const alvoDe90 = {
  stdin: '0.9\n1 0.817 0.016\n2 0.847 0.026\n5 0.896 0.056\n10 0.935 0.106\n20 0.964 0.205\n',
  esperado: 'nprobe 10: recall 0.935, compara 10.6%, 9.4x mais rapido que a busca exata\n',
};

/**
 * Entries in stdin mode feed text through stdin; those in variaveis mode define Python names in
 * setup, and the cases of bv-04 reuse or replace names from the shared setup, so they rely on
 * running after it. The sample output in bv-02 is typed by hand and must follow its first case:
 * the cut at 4 candidates leaves client b just index 2, while filtering first gives 2 5 8. bv-04
 * shows the same effect in an index: cora owns about 3% of the vectors, so few of the 20 results
 * requested before filtering can be hers. Recall there divides by 10 even when fewer results
 * arrive.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'bv-01',
    titulo: 'Quanto ocupa o índice?',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz o número de vetores, n, e a dimensão, d. A segunda traz a memória disponível, em GB
        (10⁹ bytes).
      </p>
      <p>
        Imprima, com 2 casas decimais, quanto os vetores ocupam em <code>float32</code> (4 bytes por número), em
        <code>int8</code> (1 byte) e em <code>binario</code> (1 bit). Depois imprima a escolha: o primeiro desses formatos,
        nessa ordem, cujo tamanho sem arredondar não passa do limite. Se nenhum servir, a última linha é
        <code>escolha: nenhum cabe</code>.
      </p>
      ${exemplo(umMilhao)}
    `,
    setup: '',
    casos: [
      umMilhao,
      { stdin: '2000000 1024\n4\n' },
      { stdin: '50000000 768\n5\n' },
      { stdin: '100000000 1024\n10\n' },
      { stdin: '1000000 250\n1\n' },
      { stdin: '2000000 1024\n8.19\n' },
    ],
    tolerancia: null,
    template: py`
      n, d = map(int, input().split())
      limite = float(input())

      # Imprima os três tamanhos e a escolha
    `,
    dica: 'São n × d números, e um bit é 1/8 de byte. Percorra os formatos na ordem e guarde os que cabem.',
    solucao: py`
      n, d = map(int, input().split())
      limite = float(input())

      cabem = []
      for formato, bits in [('float32', 32), ('int8', 8), ('binario', 1)]:
          gb = n * d * bits / 8 / 1e9
          print(f'{formato}: {gb:.2f} GB')
          if gb <= limite:
              cabem.append(formato)
      print('escolha:', cabem[0] if cabem else 'nenhum cabe')
    `,
  },
  {
    id: 'bv-02',
    titulo: 'Pré-filtro × pós-filtro',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>notas</code> traz a similaridade de uma consulta com cada documento, e <code>clientes</code>, o dono de
        cada um. Quem pergunta é <code>cliente</code>, que quer <code>k</code> resultados. Ordene os documentos da maior
        similaridade para a menor (no empate, o menor índice primeiro) e filtre de dois jeitos:
      </p>
      <ul>
        <li>
          <strong>pós-filtro:</strong> o índice devolve só os primeiros <code>candidatos</code> dessa ordem. Fique com os do
          cliente, no máximo <code>k</code>;
        </li>
        <li><strong>pré-filtro:</strong> considere todos os documentos do cliente e fique com os <code>k</code> primeiros.</li>
      </ul>
      <p>
        Imprima os índices de cada resultado, contados de 0 e separados por espaço, ou <code>-</code> se não sobrar nenhum.
        Por fim, diga quantos o pós-filtro devolveu, de <code>k</code>. No primeiro caso, sai:
      </p>
      ${codigo('pos-filtro: 2\npre-filtro: 2 5 8\npos-filtro devolveu 1 de 3')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          notas = [0.91, 0.88, 0.85, 0.80, 0.77, 0.72, 0.69, 0.64, 0.60, 0.55]
          clientes = ['a', 'a', 'b', 'a', 'a', 'b', 'a', 'c', 'b', 'c']
          cliente, k, candidatos = 'b', 3, 4
        `,
      },
      {
        setup: py`
          notas = [0.5, 0.9, 0.9, 0.2, 0.7]
          clientes = ['x', 'x', 'y', 'y', 'x']
          cliente, k, candidatos = 'x', 2, 5
        `,
      },
      {
        setup: py`
          notas = [0.9, 0.8, 0.7, 0.6, 0.5, 0.4]
          clientes = ['a', 'a', 'a', 'a', 'a', 'z']
          cliente, k, candidatos = 'z', 2, 3
        `,
      },
      { setup: "notas = [0.9, 0.9, 0.5]\nclientes = ['x', 'x', 'x']\ncliente, k, candidatos = 'x', 1, 2" },
      { setup: "notas = [0.9, 0.9, 0.5]\nclientes = ['x', 'x', 'x']\ncliente, k, candidatos = 'novo', 1, 2" },
    ],
    tolerancia: null,
    template: py`
      print(notas, clientes, cliente, k, candidatos)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'sorted(range(len(notas)), key=lambda i: -notas[i]) dá a ordem e respeita os empates. A única diferença entre os filtros é cortar essa lista antes de olhar o dono.',
    solucao: py`
      ordem = sorted(range(len(notas)), key=lambda i: -notas[i])
      pos = [i for i in ordem[:candidatos] if clientes[i] == cliente][:k]
      pre = [i for i in ordem if clientes[i] == cliente][:k]

      print('pos-filtro:', ' '.join(map(str, pos)) or '-')
      print('pre-filtro:', ' '.join(map(str, pre)) or '-')
      print(f'pos-filtro devolveu {len(pos)} de {k}')
    `,
  },
  {
    id: 'bv-03',
    titulo: 'IVF na mão: recall × comparações',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem os vetores <code>X</code>, as <code>consultas</code> (uma por linha), o número <code>n_grupos</code> e
        esta função:
      </p>
      ${codigo(IVF)}
      <ol>
        <li>
          Ajuste <code>KMeans(n_clusters=n_grupos, n_init=3, random_state=0)</code> em <code>X</code>. Os centros estão em
          <code>cluster_centers_</code>, e o grupo de cada vetor, em <code>labels_</code>.
        </li>
        <li>Ache os 10 vizinhos exatos de cada consulta, pela distância euclidiana.</li>
        <li>
          Para nprobe = 1, 2, 4 e 8, busque com <code>ivf_busca</code> e k = 10. O recall de uma consulta é a fração dos 10
          vizinhos exatos que a busca achou.
        </li>
      </ol>
      <p>
        Imprima uma linha por nprobe, com o recall médio (3 casas) e a média de comparações (1 casa). A última linha traz as
        comparações da busca exata, que são o número de vetores. O formato, com números inventados:
      </p>
      ${codigo('nprobe=1: recall@10=0.700 comparacoes=120.4\n...\nexata: comparacoes=2000')}
      <p>No primeiro caso os vetores formam nuvens; no segundo, não. Repare no que isso faz com o recall.</p>
    `,
    setup: COM_IVF,
    casos: [
      {
        setup: py`
          _rng = np.random.default_rng(1)
          X = np.vstack([_rng.normal(centro, 1, (150, 8)) for centro in _rng.normal(0, 4, (10, 8))])
          consultas = X[_rng.choice(len(X), 25, replace=False)] + _rng.normal(0, 0.5, (25, 8))
          n_grupos = 16
        `,
      },
      {
        setup: py`
          _rng = np.random.default_rng(9)
          X = _rng.normal(size=(1200, 6))
          consultas = _rng.normal(size=(21, 6))
          n_grupos = 24
        `,
      },
      {
        setup: py`
          _rng = np.random.default_rng(4)
          X, consultas = _rng.normal(size=(60, 4)), _rng.normal(size=(5, 4))
          n_grupos = 12
        `,
      },
    ],
    tolerancia: null,
    template: py`
      km = KMeans(n_clusters=n_grupos, n_init=3, random_state=0).fit(X)
      print(km.cluster_centers_.shape)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Os vizinhos exatos de q são np.argsort(np.linalg.norm(X - q, axis=1))[:10]. Guarde-os como conjuntos e conte a interseção com os achados.',
    solucao: py`
      km = KMeans(n_clusters=n_grupos, n_init=3, random_state=0).fit(X)
      exatos = [set(np.argsort(np.linalg.norm(X - q, axis=1), kind='stable')[:10]) for q in consultas]

      for nprobe in (1, 2, 4, 8):
          recalls, custos = [], []
          for q, verdade in zip(consultas, exatos):
              achados, comparacoes = ivf_busca(X, km.cluster_centers_, km.labels_, q, 10, nprobe)
              recalls.append(len(verdade & set(achados)) / 10)
              custos.append(comparacoes)
          print(f'nprobe={nprobe}: recall@10={np.mean(recalls):.3f} comparacoes={np.mean(custos):.1f}')
      print(f'exata: comparacoes={len(X)}')
    `,
  },
  {
    id: 'bv-04',
    titulo: 'Um índice para muitos clientes',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma plataforma de atendimento guarda os documentos de várias empresas num só índice IVF. Uma cliente pequena reclama:
        o assistente não acha nada nos documentos dela. A maior nunca notou problema. Descubra por quê.
      </p>
      <p>
        Já existem os arrays <code>X</code>, <code>dono</code> (o cliente de cada vetor), <code>consultas</code> e
        <code>cliente_da_consulta</code>, e os números <code>n_grupos</code> e <code>nprobe</code>. A função
        <code>ivf_busca(X, centros, grupo, q, k, nprobe, permitido=None)</code> é a do exercício anterior: devolve os índices
        achados e o número de comparações.
      </p>
      <p>
        Ajuste <code>KMeans(n_clusters=n_grupos, n_init=3, random_state=0)</code> em <code>X</code>. Para cada consulta,
        calcule:
      </p>
      <ul>
        <li>
          <strong>a verdade:</strong> os 10 vetores <em>do cliente dela</em> mais próximos, pela distância euclidiana;
        </li>
        <li>
          <strong>o pós-filtro:</strong> peça 20 a <code>ivf_busca</code>, sem filtro, e fique com os do cliente, na ordem
          em que vieram, no máximo 10;
        </li>
        <li>
          <strong>o filtro na busca:</strong> peça 10, com <code>permitido</code>, um array de booleanos, verdadeiro só nos
          vetores do cliente. Podem vir menos de 10.
        </li>
      </ul>
      <p>
        Para cada cliente, em ordem alfabética, imprima a porcentagem dos vetores que é dele (inteira, com
        <code>round</code>). Embaixo, com dois espaços de recuo, vão as médias das consultas dele em cada estratégia: o
        recall (a fração dos 10 da verdade que veio, 2 casas) e o número de resultados (1 casa).
      </p>
      <p>
        Termine com os clientes cuja média de resultados no pós-filtro é menor que 10, em ordem alfabética e separados por
        vírgula e espaço, ou com <code>nenhum</code> no lugar deles. O formato, com dados inventados:
      </p>
      ${codigo(py`
        dora (40% dos vetores)
          pos-filtro: recall@10=0.70 resultados=7.5
          filtro na busca: recall@10=0.90 resultados=10.0
        ...
        clientes prejudicados pelo pos-filtro: dora, enzo
      `)}
    `,
    setup: py`
      ${COM_IVF}

      _rng = np.random.default_rng(42)
      X = np.vstack([_rng.normal(centro, 1.2, (200, 8)) for centro in _rng.normal(0, 3, (8, 8))])
      _nomes = ['atlas', 'bento', 'cora']
      dono = _rng.choice(_nomes, len(X), p=[0.85, 0.12, 0.03])
      _origens = np.concatenate([_rng.choice(np.flatnonzero(dono == nome), 12, replace=False) for nome in _nomes])
      consultas = X[_origens] + _rng.normal(0, 0.4, (36, 8))
      cliente_da_consulta = dono[_origens]
    `,
    casos: [
      { setup: 'n_grupos, nprobe = 20, 4\n' },
      { setup: 'n_grupos, nprobe = 12, 6\n' },
      {
        setup: py`
          n_grupos, nprobe = 12, 6
          dono, cliente_da_consulta = np.repeat('atlas', len(X)), np.repeat('atlas', len(consultas))
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(X.shape, sorted(set(dono.tolist())))  # só para ver os dados: apague antes de enviar
    `,
    dica: 'dono == nome serve de permitido, e np.flatnonzero dele dá os índices do cliente. Ao ordenar só os vetores do cliente, lembre-se de voltar aos índices de X.',
    solucao: py`
      km = KMeans(n_clusters=n_grupos, n_init=3, random_state=0).fit(X)
      indice = (X, km.cluster_centers_, km.labels_)

      prejudicados = []
      for nome in sorted(set(dono)):
          permitido = dono == nome
          dele = np.flatnonzero(permitido)
          pos, na_busca = [], []  # (recall, resultados) de cada consulta
          for q in consultas[cliente_da_consulta == nome]:
              verdade = set(dele[np.argsort(np.linalg.norm(X[dele] - q, axis=1), kind='stable')[:10]])
              todos, _ = ivf_busca(*indice, q, 20, nprobe)
              filtrados, _ = ivf_busca(*indice, q, 10, nprobe, permitido)
              for medidas, achados in [(pos, todos[permitido[todos]][:10]), (na_busca, filtrados)]:
                  medidas.append((len(verdade & set(achados)) / 10, len(achados)))

          print(f'{nome} ({round(100 * len(dele) / len(X))}% dos vetores)')
          for estrategia, medidas in [('pos-filtro', pos), ('filtro na busca', na_busca)]:
              recall, resultados = np.mean(medidas, axis=0)
              print(f'  {estrategia}: recall@10={recall:.2f} resultados={resultados:.1f}')
          if np.mean([resultados for _, resultados in pos]) < 10:
              prejudicados.append(nome)

      print('clientes prejudicados pelo pos-filtro:', ', '.join(prejudicados) or 'nenhum')
    `,
  },
  {
    id: 'bv-05',
    titulo: 'Recall de uma busca aproximada',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é uma consulta: os ids dos vizinhos verdadeiros, achados pela busca exata, uma barra vertical e
        os ids que o índice aproximado devolveu. Linhas em branco não contam.
      </p>
      <p>
        O recall é o número de ids verdadeiros devolvidos dividido pelo número de ids verdadeiros. A ordem não importa, e um
        id repetido conta uma vez. Imprima o recall de cada consulta, numerada a partir de 1, com 2 casas, e depois a média
        deles, com 3.
      </p>
      ${exemplo(duasConsultas)}
    `,
    setup: '',
    casos: [duasConsultas, { stdin: '1 2 3 4 5 | 3 1 9 3 5 8\n\n10 11 12 | 12 10 11 13\n7 8 | 70 80\n' }],
    tolerancia: null,
    template: py`
      import sys

      for linha in sys.stdin:
          if linha.strip():
              verdadeiros, achados = linha.split('|')
              # Calcule e imprima o recall da consulta
    `,
    dica: 'set(texto.split()) transforma cada lado num conjunto, e a & b é a interseção.',
    solucao: py`
      import sys

      recalls = []
      for linha in sys.stdin:
          if linha.strip():
              verdadeiros, achados = (set(lado.split()) for lado in linha.split('|'))
              recalls.append(len(verdadeiros & achados) / len(verdadeiros))
              print(f'consulta {len(recalls)}: recall {recalls[-1]:.2f}')
      print(f'recall medio {sum(recalls) / len(recalls):.3f}')
    `,
  },
  {
    id: 'bv-06',
    titulo: 'Escolher o nprobe',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Você mediu um índice IVF e quer a configuração mais barata que seja boa o bastante. A primeira linha da entrada traz
        o recall desejado. Cada uma das outras traz um nprobe, o recall medido e a fração dos vetores comparados.
      </p>
      <p>
        Entre as configurações com recall maior ou igual ao alvo, escolha a de menor fração (no empate, a primeira). Imprima
        o nprobe, inteiro, o recall com 3 casas, a fração em porcentagem com 1 casa e o ganho estimado, 1 ÷ fração, com 1
        casa. Se nenhuma servir, imprima só <code>nenhuma configuracao atinge o alvo</code>.
      </p>
      ${exemplo(alvoDe90)}
    `,
    setup: '',
    casos: [
      alvoDe90,
      { stdin: '0.817\n5 0.896 0.056\n1 0.817 0.016\n2 0.847 0.026\n' },
      { stdin: '0.99\n10 0.935 0.106\n20 0.964 0.205\n' },
      { stdin: '0.8\n4 0.850 0.050\n2 0.900 0.050\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      alvo = float(input())
      medidas = [tuple(map(float, linha.split())) for linha in sys.stdin if linha.strip()]

      # Escolha a configuração e imprima o resultado
    `,
    dica: 'Filtre pelo recall e use min com key na fração. O nprobe foi lido como float: converta-o antes de imprimir.',
    solucao: py`
      import sys

      alvo = float(input())
      medidas = [tuple(map(float, linha.split())) for linha in sys.stdin if linha.strip()]

      aceitas = [medida for medida in medidas if medida[1] >= alvo]
      if aceitas:
          nprobe, recall, fracao = min(aceitas, key=lambda medida: medida[2])
          print(f'nprobe {int(nprobe)}: recall {recall:.3f}, compara {fracao:.1%}, '
                f'{1 / fracao:.1f}x mais rapido que a busca exata')
      else:
          print('nenhuma configuracao atinge o alvo')
    `,
  },
];
