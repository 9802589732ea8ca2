/*
 * Builds the list of embedding exercises, each an object with a statement, test cases, starter
 * code, a hint and a Python solution. In stdin mode a case supplies the text the program reads; in
 * variaveis mode it supplies Python code that defines the variables named in the statement. Shared
 * constants keep the parts of an exercise in step: a sample pair feeds both the statement and the
 * first case, and a reading fragment goes into both the template and the solution. Case code leans
 * on the exercise's own setup, for np and _gerar for instance, so that setup has to run first.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/** Doze perguntas de cinco temas, com embeddings simulados: o centro do tema, esticado e com ruído. */
const FAQ = py`
  import numpy as np

  _TEMAS = {
      'boleto': ['Como tiro a segunda via do boleto?', 'Onde emito a 2ª via da fatura?', 'Perdi o boleto, como gero outro?'],
      'senha': ['Esqueci minha senha', 'Como troco a senha do app?', 'Não consigo redefinir a senha'],
      'cancelar': ['Quero cancelar o plano', 'Como encerro minha assinatura?', 'Cancelamento do contrato'],
      'reembolso': ['Fui cobrado duas vezes, quero o dinheiro de volta', 'Como peço reembolso?'],
      'horario': ['Qual o horário de atendimento?'],
  }

  def _gerar(seed, ruido):
      rng = np.random.default_rng(seed)
      centros = {tema: rng.normal(size=16) for tema in _TEMAS}
      textos, linhas = [], []
      for tema, do_tema in _TEMAS.items():
          for texto in do_tema:
              textos.append(texto)
              linhas.append(centros[tema] * rng.uniform(0.5, 3.0) + rng.normal(0, ruido, 16))
      ordem = rng.permutation(len(textos))
      return [textos[i] for i in ordem], np.array(linhas)[ordem]
`;

/**
 * The three output lines follow the order the statement asks for: cosine, dot product, distance.
 * For (3, 4) and (4, 3) the dot product is 12 + 12 = 24, both norms are 5, so the cosine is 24 /
 * 25 = 0.96, and the distance is √(1 + 1) = 1.4142. The expected text is written by hand, so a
 * change to the input needs new numbers here, with four decimals and the final line break. The
 * zero-norm rule is not exercised by this pair; the case with 0 0 0 covers it, where the solution
 * prints cosine 0 instead of dividing.
 */
const doisVetores = { stdin: '3 4\n4 3\n', esperado: '0.9600\n24.0000\n1.4142\n' };

/**
 * Row sums are 41, 38, 80 and 3, so the total is 162. For boleto and emitir the ratio is 40 × 162
 * / (41 × 80) = 1.976, and its natural log is 0.681. A single joint count still gives boleto and
 * senha 0.275, because senha's row sums to just 3. Both 0.000 values here come from zero counts,
 * which the solution handles before calling math.log. Clipping a negative log is a separate path,
 * reached in the exercise's third case: esqueci and trocar give 5 × 122 / (35 × 30) = 0.58, so max
 * turns the log into 0.
 */
const quatroPalavras = {
  stdin: 'boleto fatura emitir senha\n0 0 40 1\n0 0 38 0\n40 38 0 2\n1 0 2 0\n',
  esperado:
    'boleto fatura: ppmi 0.000\nboleto emitir: ppmi 0.681\nboleto senha: ppmi 0.275\nfatura emitir: ppmi 0.706\nfatura senha: ppmi 0.000\nemitir senha: ppmi 0.300\n',
};

/**
 * Memory is 1,000,000 × 1536 × 4 bytes = 6.144 GB, then a quarter of that for int8 and 1/32 for
 * binary. The scale is 0.50 / 127 ≈ 0.003937, taken from the absolute value of a negative number,
 * which is why −0.50 becomes −127. The largest error belongs to 0.12: it sits at 30.48 steps,
 * rounds to 30, and loses 0.48 of a step, about 0.00189. The vector has five numbers although d is
 * 1536, since d enters the memory calculation alone.
 */
const umMilhao = {
  stdin: '1000000 1536\n0.12 -0.50 0.33 0.01 -0.07\n',
  esperado:
    'float32 6.14 GB | int8 1.54 GB | binario 0.192 GB\nint8: 30 -127 84 3 -18\nerro maximo 0.00189\nbinario: 10110\n',
};

/**
 * Defines a and b, the names that the hint's zip(a, b) and the solution rely on, so renaming them
 * here means changing both. Each input() call takes one line, in order, and split() without an
 * argument accepts repeated spaces. Lengths are not compared: with unequal vectors, zip would
 * silently drop the extra numbers in the dot product, while math.dist would raise ValueError.
 * Every case therefore needs two lines with the same quantity of numbers. The fragment does not
 * import math; the solution does that itself.
 */
const LER_VETORES = py`
  a = [float(v) for v in input().split()]
  b = [float(v) for v in input().split()]
`;

/**
 * The order of the two reads matters: input() takes the line of words first, and sys.stdin then
 * yields the remaining lines as rows. Read the other way round, the words would reach float() and
 * raise ValueError. Row i of C must describe palavras[i], because the solution uses the same index
 * for both. Skipping blank lines protects that pairing, since an empty row in the middle would
 * shift the ones after it. A word cannot contain a space, or split() would count it as two. The
 * solution also depends on the math import made here.
 */
const LER_MATRIZ = py`
  import math
  import sys

  palavras = input().split()
  C = [[float(v) for v in linha.split()] for linha in sys.stdin if linha.strip()]
`;

/**
 * The first line must hold exactly two integers, otherwise the unpacking fails, and int() would
 * reject a form such as 1e6. The vector needs at least one nonzero value: with only zeros the
 * solution's scale would be 0 and v / escala would raise ZeroDivisionError. Keep vetor as read,
 * because the bits come from it and not from the rounded codes. In the exercise's third case the
 * scale is 0.8 / 127, so 0.002 is about 0.32 of a step: its code is 0, yet its bit is 1.
 */
const LER_INDICE = py`
  n, d = map(int, input().split())
  vetor = [float(v) for v in input().split()]
`;

/**
 * Several cases exist to pin down a rule, so keep their numbers when editing. In emb-02's third
 * case x and x_vezes_4 tie on cosine and the stable sort keeps x; the cosine order is x_longo, x
 * and the distance order is x, x_longo, so the same two documents still print nao. In emb-04's
 * last case the second question has cosine exactly 0.5 with the first and joins it, because the
 * test is ≥. The fourth joins that group too, at 0.5, although the third question, a later
 * representative, scores 0.707: the first match wins.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'emb-01',
    titulo: 'Cosseno, produto escalar e distância',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>A entrada tem duas linhas, cada uma com um vetor: a mesma quantidade de números, separados por espaço.</p>
      <p>
        Imprima três linhas, com 4 casas decimais: a similaridade de cosseno, o produto escalar e a distância euclidiana.
        Um vetor de norma zero não aponta para lado nenhum; se houver um, use cosseno 0.
      </p>
      ${exemplo(doisVetores)}
    `,
    setup: '',
    casos: [
      doisVetores,
      { stdin: '3 4\n6 8\n' },
      { stdin: '1 -2 0.5 3\n-2 1 4 -1\n' },
      { stdin: '0 0 0\n1 2 3\n' },
    ],
    tolerancia: null,
    template: py`
      ${LER_VETORES}

      # Imprima o cosseno, o produto escalar e a distância
    `,
    dica: 'Comece pelo produto escalar, com zip(a, b). O cosseno é ele dividido pelo produto das normas: veja se esse produto é zero antes de dividir.',
    solucao: py`
      import math

      ${LER_VETORES}

      escalar = sum(x * y for x, y in zip(a, b))
      normas = math.hypot(*a) * math.hypot(*b)
      cosseno = escalar / normas if normas > 0 else 0
      print(f'{cosseno:.4f}')
      print(f'{escalar:.4f}')
      print(f'{math.dist(a, b):.4f}')
    `,
  },
  {
    id: 'emb-02',
    titulo: 'Top-k por cosseno com numpy',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>docs</code>, um array n × d com o embedding de um documento por linha, a lista
        <code>titulos</code>, o vetor <code>consulta</code> e o número <code>k</code>. Nada está normalizado.
      </p>
      <p>
        Imprima os k documentos de maior cosseno com a consulta, do maior para o menor, um por linha: o título, um espaço e
        o cosseno com 4 casas decimais.
      </p>
      <p>
        Depois ordene pela distância euclidiana, sem normalizar, da menor para a maior. Se os k primeiros forem os mesmos,
        na mesma ordem, imprima <code>euclidiana concorda: sim</code>; se não, <code>euclidiana concorda: nao</code>. Nas
        duas ordens, o menor índice ganha o empate. No primeiro caso, sai:
      </p>
      ${codigo('A 1.0000\nD 0.9985\nB 0.9600\neuclidiana concorda: nao')}
    `,
    setup: 'import numpy as np\n',
    casos: [
      {
        setup: py`
          docs = np.array([[6, 8], [4, 3], [-3, 1], [1, 1.5]])
          titulos = ['A', 'B', 'C', 'D']
          consulta = np.array([3.0, 4.0])
          k = 3
        `,
      },
      {
        setup: py`
          rng = np.random.default_rng(3)
          docs = rng.normal(size=(8, 5))
          docs *= 3 / np.linalg.norm(docs, axis=1, keepdims=True)  # todos com norma 3
          titulos = [f'doc{i}' for i in range(8)]
          consulta = docs[2] / 2 + rng.normal(0, 0.2, 5)
          k = 4
        `,
      },
      {
        setup: py`
          docs = np.array([[1, 0], [0, 1], [2, 0.1], [2, 2], [4, 0]])
          titulos = ['x', 'y', 'x_longo', 'meio', 'x_vezes_4']
          consulta = np.array([1, 0.05])
          k = 2
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(docs.shape, consulta)  # só para ver os dados: apague antes de enviar
    `,
    dica: "Com as linhas e a consulta normalizadas, um só produto de matrizes dá todos os cossenos. np.argsort(-cossenos, kind='stable') ordena do maior para o menor e respeita o desempate.",
    solucao: py`
      unitarios = docs / np.linalg.norm(docs, axis=1, keepdims=True)
      cossenos = unitarios @ (consulta / np.linalg.norm(consulta))
      por_cosseno = np.argsort(-cossenos, kind='stable')[:k]
      for i in por_cosseno:
          print(f'{titulos[i]} {cossenos[i]:.4f}')

      distancias = np.linalg.norm(docs - consulta, axis=1)
      por_distancia = np.argsort(distancias, kind='stable')[:k]
      print('euclidiana concorda:', 'sim' if np.array_equal(por_cosseno, por_distancia) else 'nao')
    `,
  },
  {
    id: 'emb-03',
    titulo: 'TF-IDF: um "embedding" que só conhece palavras',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a lista <code>frases</code> e o texto <code>consulta</code>; <code>TfidfVectorizer</code> e
        <code>cosine_similarity</code> estão importados. Ajuste um <code>TfidfVectorizer()</code>, com as opções padrão, só
        nas frases. Transforme a consulta com o mesmo vocabulário e calcule o cosseno dela com cada frase.
      </p>
      <p>
        Imprima as três frases de maior cosseno, do maior para o menor (no empate, o menor índice), com 3 casas decimais,
        neste formato:
      </p>
      ${codigo('0.123 | Texto da frase')}
      <p>
        Na última linha, imprima <code>sem nenhuma palavra em comum: N</code>, em que N é o número de frases, entre todas,
        de cosseno exatamente 0.
      </p>
      <p>
        Depois olhe o resultado. Qual frase diz quase o mesmo que a consulta e ficou para trás? Qual pontuou só por causa de
        um "do" ou de um "no"?
      </p>
    `,
    setup: py`
      from sklearn.feature_extraction.text import TfidfVectorizer
      from sklearn.metrics.pairwise import cosine_similarity
    `,
    casos: [
      {
        setup: py`
          frases = ['Como tiro a segunda via do boleto', 'Onde emito a 2ª via da fatura', 'Esqueci minha senha do app',
                    'Quero cancelar o plano', 'Boleto vencido, como pago?']
          consulta = 'segunda via do boleto vencido'
        `,
      },
      {
        setup: py`
          frases = ['O app trava ao abrir o extrato', 'Aplicativo fecha sozinho', 'Erro ao abrir extrato no celular',
                    'Quero aumentar o limite do cartão', 'Cartão bloqueado no exterior']
          consulta = 'o aplicativo trava no extrato'
        `,
      },
      {
        setup: py`
          frases = ['Segunda via do boleto', 'Boleto: segunda via do app', 'Segunda via do boleto?',
                    'Quero cancelar o plano', 'Esqueci minha senha']
          consulta = 'segunda via'
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(frases)
      print(consulta)
    `,
    dica: 'Use fit_transform nas frases e só transform na consulta, que vai dentro de uma lista. cosine_similarity devolve uma matriz: pegue a primeira linha.',
    solucao: py`
      vetorizador = TfidfVectorizer()
      X = vetorizador.fit_transform(frases)
      cossenos = cosine_similarity(vetorizador.transform([consulta]), X)[0]

      for i in sorted(range(len(frases)), key=lambda i: -cossenos[i])[:3]:
          print(f'{cossenos[i]:.3f} | {frases[i]}')
      print('sem nenhuma palavra em comum:', (cossenos == 0).sum())
    `,
  },
  {
    id: 'emb-04',
    titulo: 'Deduplicando a FAQ',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a central de atendimento de uma operadora juntou as perguntas do chat, do e-mail e do
        telefone. Muitas são a mesma, com outras palavras. Antes de montar a busca, a equipe quer agrupar as repetidas.
      </p>
      <p>
        Já existem a lista <code>perguntas</code>, o array <code>vetores</code> (um embedding simulado por pergunta, na mesma
        ordem, sem normalizar) e o <code>limiar</code>. Percorra as perguntas em ordem. Cada uma entra no primeiro grupo,
        na ordem de criação, cujo representante tenha com ela cosseno ≥ <code>limiar</code>. Se nenhum servir, ela abre um
        grupo e vira o representante dele. Compare só com os representantes.
      </p>
      <p>Imprima:</p>
      <ul>
        <li><code>grupos: G</code>, contando todos os grupos;</li>
        <li>
          para cada grupo com mais de uma pergunta, na ordem de criação, o representante e o tamanho do grupo entre
          parênteses. Abaixo, os outros membros, na ordem em que entraram, depois de dois espaços, um hífen e um espaço;
        </li>
        <li><code>sozinhas: S</code>, o número de grupos de uma pergunta só.</li>
      </ul>
      <p>Com três perguntas, a saída poderia ser:</p>
      ${codigo('grupos: 2\nEsqueci minha senha (2)\n  - Como troco a senha do app?\nsozinhas: 1')}
    `,
    setup: FAQ,
    casos: [
      { setup: 'perguntas, vetores = _gerar(4, 0.35)\nlimiar = 0.8\n' },
      { setup: 'perguntas, vetores = _gerar(11, 0.6)\nlimiar = 0.9\n' },
      { setup: 'perguntas, vetores = _gerar(50, 0.6)\nlimiar = 0.7\n' },
      {
        setup: py`
          perguntas = ['Quero a nota fiscal', 'Emitir nota', 'Onde fica a loja?', 'Nota da loja']
          vetores = np.array([[1.0, 1, 1, 1], [3, 0, 0, 0], [1, -1, 0, 0], [2, 0, 0, 0]])
          limiar = 0.5
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(len(perguntas), vetores.shape, limiar)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Normalize as linhas uma vez, e o cosseno vira um produto escalar. Guarde cada grupo como uma lista de índices: o representante é grupo[0]. O else de um for só roda se não houve break.',
    solucao: py`
      V = vetores / np.linalg.norm(vetores, axis=1, keepdims=True)

      grupos = []
      for i in range(len(perguntas)):
          for grupo in grupos:
              if V[grupo[0]] @ V[i] >= limiar:
                  grupo.append(i)
                  break
          else:
              grupos.append([i])

      print('grupos:', len(grupos))
      for grupo in grupos:
          if len(grupo) > 1:
              print(f'{perguntas[grupo[0]]} ({len(grupo)})')
              for i in grupo[1:]:
                  print(f'  - {perguntas[i]}')
      print('sozinhas:', sum(len(grupo) == 1 for grupo in grupos))
    `,
  },
  {
    id: 'emb-05',
    titulo: 'PPMI à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz as palavras. As seguintes trazem a matriz de coocorrência C, simétrica e com zeros
        na diagonal. Com total = a soma de todas as células e P(a) = a soma da linha de a ÷ total:
      </p>
      <p>PPMI(a, b) = max(ln[(C[a][b] ÷ total) ÷ (P(a) × P(b))], 0)</p>
      <p>
        Imprima o PPMI de cada par, com 3 casas decimais, como no exemplo: a primeira palavra com cada uma das seguintes,
        depois a segunda, e assim por diante. Um par que nunca aparece junto tem PPMI 0.
      </p>
      ${exemplo(quatroPalavras)}
    `,
    setup: '',
    casos: [
      quatroPalavras,
      { stdin: 'a b c\n0 10 1\n10 0 1\n1 1 0\n' },
      { stdin: 'senha esqueci trocar boleto\n0 30 25 1\n30 0 5 0\n25 5 0 0\n1 0 0 0\n' },
    ],
    tolerancia: null,
    template: py`
      ${LER_MATRIZ}

      # Imprima o PPMI de cada par
    `,
    dica: 'Use dois laços, com j começando em i + 1. math.log é o logaritmo natural e dá erro com zero: trate antes a contagem zero.',
    solucao: py`
      ${LER_MATRIZ}

      total = sum(sum(linha) for linha in C)
      p = [sum(linha) / total for linha in C]
      for i in range(len(palavras)):
          for j in range(i + 1, len(palavras)):
              ppmi = max(math.log(C[i][j] / total / (p[i] * p[j])), 0) if C[i][j] > 0 else 0
              print(f'{palavras[i]} {palavras[j]}: ppmi {ppmi:.3f}')
    `,
  },
  {
    id: 'emb-06',
    titulo: 'Memória e quantização de um índice',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz n e d: um índice tem n vetores de d dimensões. A segunda traz um vetor curto, não
        nulo, para você quantizar. Imprima quatro linhas, como no exemplo:
      </p>
      <ol>
        <li>
          a memória do índice em GB (10⁹ bytes): em float32 (4 bytes por número) e em int8 (1 byte), com 2 casas decimais, e
          em binário (1 bit), com 3;
        </li>
        <li>
          os códigos int8 do vetor, <code>round(v / escala)</code>, em que a escala é o maior valor absoluto dele ÷ 127;
        </li>
        <li>o maior erro de reconstrução, |v − código × escala|, com 5 casas decimais;</li>
        <li>os bits do vetor: 1 onde o valor é maior que 0, e 0 no resto.</li>
      </ol>
      ${exemplo(umMilhao)}
    `,
    setup: '',
    casos: [
      umMilhao,
      { stdin: '50000 384\n0.9 0 -0.2\n' },
      { stdin: '20000000 768\n-0.8 0.25 0.8 0.002 -0.31 0.64\n' },
    ],
    tolerancia: null,
    template: py`
      ${LER_INDICE}

      # Imprima a memória, os códigos int8, o erro máximo e os bits
    `,
    dica: 'O int8 ocupa um quarto do float32, e o binário, 1/32. A escala vem do maior valor absoluto, que pode ser o de um número negativo. Os bits saem do vetor original, não dos códigos.',
    solucao: py`
      ${LER_INDICE}

      gb = n * d * 4 / 1e9
      print(f'float32 {gb:.2f} GB | int8 {gb / 4:.2f} GB | binario {gb / 32:.3f} GB')

      escala = max(abs(v) for v in vetor) / 127
      codigos = [round(v / escala) for v in vetor]
      print('int8:', *codigos)
      erro = max(abs(v - codigo * escala) for v, codigo in zip(vetor, codigos))
      print(f'erro maximo {erro:.5f}')
      print('binario:', ''.join('1' if v > 0 else '0' for v in vetor))
    `,
  },
];
