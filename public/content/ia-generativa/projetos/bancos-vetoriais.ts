/*
 * Builds an eight-step Python exercise on vector search and hands it to montarProjeto: exact
 * search first, then IVF lists, LSH, int8 and binary quantization, filtering by owner, and a
 * memory estimate. Each step pairs a statement and a solution with checks in Python. The steps
 * form a chain, because later solutions use names that earlier ones define, such as verdade,
 * recall10, listas, C and recall_reordenado, so their order matters. Part of the results in
 * medidas is interpolated into those checks as expected values, which ties the numbers to the
 * exact seeds, sizes and algorithms used here. Percentages are divided by 100 on the way in, while
 * the averages in devolvidos go in unchanged.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o projeto imprime e o artigo cita. Recalls, custos e a fatia do cliente estão em porcentagem. */
export const medidas = {
  listas: { menor: 128, maior: 388 },
  ivf: {
    1: { recall: 82, custo: 1.6 },
    2: { recall: 85.1, custo: 2.6 },
    5: { recall: 89.8, custo: 5.6 },
    10: { recall: 93.5, custo: 10.6 },
    20: { recall: 96.4, custo: 20.5 },
  },
  economiaCom10: 9.5,
  lsh: {
    '1×10': { recall: 1.6, custo: 0.1 },
    '8×10': { recall: 13.5, custo: 1 },
    '16×8': { recall: 51.3, custo: 7.2 },
  },
  int8: { sozinho: 97.8, reordenado: 100 },
  binario: { sozinho: 19.8, reordenado: 58.6 },
  fatiaDoCliente: 3.9,
  devolvidos: { posFiltro: 0.31, comFolga: 7.18, preFiltro: 10 },
  gb: { float32: 30.72, int8: 7.68, binario: 0.96, grafo: 1.28, ids: 0.08 },
} as const;

/**
 * One RandomState feeds everything, so the order of draws is part of the data: centres, X, the two
 * draws for cliente, and last the 200 queries. Moving or adding a draw changes what follows it,
 * and the figures in medidas would need measuring again. Rows are divided by their norm, which
 * makes the dot product equal to cosine similarity and lets every step rank by it alone. Client 7
 * gets a chunk directly with probability 0.02, or through the even draw among 50: 0.02 + 0.98 / 50
 * = 0.0396, about 792 of 20,000. Owners are drawn independently of the topics, so client 7's
 * chunks are spread across the lists.
 */
const SETUP = py`
  import numpy as np

  def gerar_vetores(semente=0, n=20000, d=64, grupos=150):
      """Vetores de trechos e de consultas, espalhados em torno de assuntos, e o dono de cada trecho."""
      r = np.random.RandomState(semente)
      centros = r.normal(size=(grupos, d))

      def sortear(quantos):
          V = centros[r.randint(grupos, size=quantos)] + r.normal(0, 1.35, (quantos, d))
          return (V / np.linalg.norm(V, axis=1, keepdims=True)).astype(np.float32)

      X = sortear(n)
      cliente = np.where(r.rand(n) < 0.02, 7, r.randint(50, size=n))
      return X, sortear(200), cliente
`;

/**
 * Expected values come from medidas: the ivf entry for 10 becomes (10, 93.5, 10.6), checked as
 * 0.935 and 0.106 with margins 0.005 and 0.002. The lsh keys must keep the form '8×10', since
 * replacing × yields the Python tuple (8, 10) that indexes res_lsh. Thresholds use unrounded
 * values: nprobe 5 reaches 89.8%, so nprobe_90 is 10. The binary step needs a stable sort because
 * scores from 0 to 64 tie often. The last step reuses the measured recalls: binary needs only 0.96
 * + 1.28 = 2.24 GB but fails the 0.99 cut at 58.6%, so int8 wins with 7.68 + 1.28 = 8.96 GB
 * against 32 for float32.
 */
export default montarProjeto({
  prefixo: 'pbv',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A busca exata é a régua',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um assistente atende 50 empresas, e a base de documentos não para de crescer. Você
          vai construir os índices de um banco vetorial, medir o que cada um perde e dimensionar o definitivo. Os dados são
          simulados: <code>X</code> tem 20.000 trechos, já transformados em vetores de 64 dimensões, <code>Q</code> tem 200
          consultas e <code>cliente</code> diz o dono de cada trecho. Todo vetor tem comprimento 1, e por isso os
          <em>melhores</em> para uma consulta são sempre os de maior produto escalar com ela.
        </p>
        <p>
          <strong>Esta etapa:</strong> para saber o que uma busca aproximada perde, é preciso ter a resposta certa. Crie:
        </p>
        <ul>
          <li>
            <strong><code>verdade</code></strong>: um array 200 × 10 com os índices dos 10 melhores vetores de cada
            consulta, do melhor para o pior;
          </li>
          <li>
            <strong><code>recall10(achados, i)</code></strong>: a fração dos 10 vizinhos verdadeiros da consulta
            <code>i</code> que está em <code>achados</code>, uma lista ou um array de índices. A ordem não importa, e
            <code>achados</code> pode ter menos de 10;
          </li>
          <li>
            <strong><code>mb_float32</code></strong>: a memória de <code>X</code> em megabytes (10⁶ bytes). Cada número
            ocupa 4 bytes.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          X, Q, cliente = gerar_vetores()
          n, d = X.shape
          K = 10
        `,
        py`
          verdade = np.argsort(-(Q @ X.T), axis=1)[:, :K]

          def recall10(achados, i):
              return len(set(map(int, achados)) & set(map(int, verdade[i]))) / K

          mb_float32 = n * d * 4 / 1e6
          print(f'{n} vetores de {d} dimensões: {mb_float32:.2f} MB; '
                f'a busca exata compara cada consulta com todos os {n}')
        `,
      ),
      dica: 'Q @ X.T tem uma linha por consulta. np.argsort ordena do menor para o maior: troque o sinal antes. Para o recall, use a interseção de dois conjuntos.',
      verificacao: py`
        ${REF}
        K = 10
        _checar('verdade tem 10 por consulta', lambda: np.shape(verdade) == (200, 10))
        _checar('o primeiro é o de maior produto escalar', lambda: verdade[0][0] == np.argmax(X @ Q[0]))
        _checar('recall10 da própria verdade é 1', lambda: _perto(recall10(verdade[3], 3), 1))
        _checar('memória', lambda: _perto(mb_float32, 5.12))
        _checar('verdade confere: os 10 melhores, em ordem', lambda: all(
            np.allclose(X[np.asarray(verdade[i], dtype=int)] @ Q[i], np.sort(X @ Q[i])[::-1][:10], atol=1e-5) for i in range(0, 200, 10)))
        _checar('recall10 confere com achados errados, fora de ordem ou em falta', lambda:
                _perto(recall10(np.append(np.argsort(X @ Q[5])[:6], verdade[5][:4]), 5), 0.4)
                and _perto(recall10(verdade[8][:3], 8), 0.3))
      `,
    },
    {
      titulo: 'k-means: as listas do IVF',
      enunciado: html`
        <p>
          O índice IVF reparte os vetores em listas, para depois olhar só algumas. Quem reparte é um k-means
          <em>esférico</em>, em que os centros também têm comprimento 1. Escreva
          <strong><code>kmeans(X, c, it=10, semente=0)</code></strong>:
        </p>
        <ol>
          <li>
            Os centros começam como uma cópia das linhas
            <code>np.random.RandomState(semente).choice(len(X), c, replace=False)</code> de <code>X</code>.
          </li>
          <li>
            Repita <code>it</code> vezes: dê cada vetor ao centro de maior produto escalar e troque cada centro pela média
            dos seus vetores, dividida pela norma dela. Um centro sem vetores fica onde está.
          </li>
          <li>Distribua os vetores uma última vez e devolva o par (centros, número do centro de cada vetor).</li>
        </ol>
        <p>Depois crie:</p>
        <ul>
          <li>
            <strong><code>C</code></strong> e <strong><code>grupo</code></strong>: os dois arrays de
            <code>kmeans(X, 100)</code>;
          </li>
          <li>
            <strong><code>listas</code></strong>: uma lista com 100 arrays; o de posição j tem os índices dos vetores do
            centro j;
          </li>
          <li><strong><code>tamanhos</code></strong>: o par (tamanho da menor lista, tamanho da maior).</li>
        </ul>
      `,
      esqueleto: py`
        def kmeans(X, c, it=10, semente=0):
            pass
      `,
      codigo: py`
        def kmeans(X, c, it=10, semente=0):
            centros = X[np.random.RandomState(semente).choice(len(X), c, replace=False)].copy()
            for _ in range(it):
                grupo = np.argmax(X @ centros.T, axis=1)
                for j in np.unique(grupo):
                    media = X[grupo == j].mean(axis=0)
                    centros[j] = media / np.linalg.norm(media)
            return centros, np.argmax(X @ centros.T, axis=1)

        C, grupo = kmeans(X, 100)
        listas = [np.flatnonzero(grupo == j) for j in range(100)]
        tamanhos = (min(map(len, listas)), max(map(len, listas)))
        print(f'100 listas, de {tamanhos[0]} a {tamanhos[1]} vetores (média {n // 100})')
      `,
      dica: 'np.argmax(X @ centros.T, axis=1) distribui todos os vetores de uma vez. np.flatnonzero(grupo == j) dá os índices da lista j.',
      verificacao: py`
        ${REF}
        _checar('100 centros normalizados',
                lambda: np.shape(C) == (100, X.shape[1]) and np.allclose(np.linalg.norm(C, axis=1), 1, atol=1e-4))
        _checar('cada vetor está em exatamente uma lista',
                lambda: np.array_equal(np.sort(np.concatenate(listas)), np.arange(len(X))))
        _checar('as listas são desiguais', lambda: tamanhos[1] > 2 * tamanhos[0])
        _checar('grupo confere: cada vetor está com o melhor dos centros finais',
                lambda: np.mean(np.argmax(X @ np.transpose(C), axis=1) == grupo) > 0.9998)
        _checar('C confere: os centros estão tão perto dos seus vetores quanto se espera de 10 rodadas',
                lambda: (X * np.asarray(C)[np.asarray(grupo, dtype=int)]).sum(axis=1).mean() > 0.512)
        _checar('os centros começam em linhas diferentes: com 60 vetores e 60 centros, cada um fica no seu',
                lambda: len(np.unique(kmeans(X[:60], 60, 1)[1])) == 60)
        _checar('listas e tamanhos conferem com grupo',
                lambda: all((np.asarray(grupo)[listas[j]] == j).all() for j in range(100))
                and tuple(tamanhos) == (min(map(len, listas)), max(map(len, listas))))
      `,
    },
    {
      titulo: 'IVF: o botão nprobe',
      enunciado: html`
        <p>
          Agora a busca olha só as listas mais promissoras. Quantas? Esse é o <code>nprobe</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>ivf(q, nprobe)</code></strong>: acha em <code>C</code> os <code>nprobe</code> melhores
            centros para o vetor <code>q</code> e junta as <code>listas</code> deles, que são os candidatos. Devolve o par (índices em <code>X</code> dos
            <code>K</code> melhores candidatos, número de candidatos);
          </li>
          <li>
            <strong><code>curva</code></strong>: um dicionário que leva cada nprobe (1, 2, 5, 10 e 20) ao par (recall@10
            médio, fração média dos vetores comparados), nas 200 consultas. Os 100 centros também custam comparações: a
            fração é (candidatos + 100) ÷ n;
          </li>
          <li>
            <strong><code>nprobe_90</code></strong>: o menor desses nprobe com recall de pelo menos 0,9, sem arredondar.
          </li>
        </ul>
        <p>Veja quanto custam os primeiros 80 pontos de recall, e quanto custa cada um dos seguintes.</p>
      `,
      esqueleto: py`
        def ivf(q, nprobe):
            pass
      `,
      codigo: py`
        def ivf(q, nprobe):
            candidatos = np.concatenate([listas[j] for j in np.argsort(-(C @ q))[:nprobe]])
            return candidatos[np.argsort(-(X[candidatos] @ q))[:K]], len(candidatos)

        curva = {}
        for nprobe in (1, 2, 5, 10, 20):
            buscas = [ivf(q, nprobe) for q in Q]
            recall = np.mean([recall10(achados, i) for i, (achados, _) in enumerate(buscas)])
            fracao = np.mean([(quantos + 100) / n for _, quantos in buscas])
            curva[nprobe] = (recall, fracao)
            print(f'nprobe {nprobe:2d}: recall@10 {recall:.1%} comparando {fracao:.1%} dos vetores')

        nprobe_90 = min(p for p in curva if curva[p][0] >= 0.9)
        print('menor nprobe com recall de 90%:', nprobe_90)
      `,
      dica: 'O argsort de X[candidatos] @ q dá posições dentro de candidatos. Para voltar aos índices de X, use candidatos[posicoes].',
      verificacao: py`
        ${REF}
        K = 10
        _checar('mais listas, mais recall e mais custo', lambda: all(
            curva[b][0] >= curva[a][0] - 1e-9 and curva[b][1] > curva[a][1]
            for a, b in [(1, 2), (2, 5), (5, 10), (10, 20)]))
        _checar('com uma lista, compara menos de 3% dos vetores', lambda: curva[1][1] < 0.03)
        _checar('90% de recall comparando menos de 15%', lambda: curva[nprobe_90][1] < 0.15)

        def _ivf_confere(i, nprobe):
            vistos = np.concatenate([listas[j] for j in np.argsort(-(C @ X[i]))[:nprobe]])
            achados, quantos = ivf(X[i], nprobe)
            return quantos == len(vistos) and set(achados) == set(vistos[np.argsort(-(X[vistos] @ X[i]))[:10]])

        _checar('ivf confere: os 10 melhores candidatos e o número de candidatos',
                lambda: _ivf_confere(0, 1) and _ivf_confere(7, 5))
        _checar('curva confere, com os 100 centros na conta do custo', lambda: all(
            _perto(curva[p][0], recall / 100, 0.005) and _perto(curva[p][1], custo / 100, 0.002)
            for p, recall, custo in [${Object.entries(medidas.ivf)
              .map(([nprobe, { recall, custo }]) => `(${nprobe}, ${recall}, ${custo})`)
              .join(', ')}]))
        _checar('nprobe_90 confere', lambda: nprobe_90 == min(p for p in curva if curva[p][0] >= 0.9))
      `,
    },
    {
      titulo: 'LSH: hiperplanos sorteados',
      enunciado: html`
        <p>
          E se, em vez de aprender as listas, você as sorteasse? O LSH corta o espaço com hiperplanos ao acaso: vetores
          parecidos tendem a cair do mesmo lado. Escreva <strong><code>lsh(tabelas, bits, semente=1)</code></strong>:
        </p>
        <ol>
          <li>
            Crie um só <code>r = np.random.RandomState(semente)</code> por chamada. Para cada tabela, sorteie
            <code>H = r.normal(size=(d, bits)).astype(np.float32)</code>: cada coluna define um hiperplano.
          </li>
          <li>
            O código de um vetor na tabela é a soma de 2<sup>b</sup> para as colunas b em que o produto escalar é maior que
            0. As consultas recebem códigos do mesmo jeito.
          </li>
          <li>
            Os candidatos de uma consulta são os vetores com o mesmo código que ela em <em>alguma</em> tabela, sem
            repetição. O resultado são os <code>K</code> melhores deles; sem candidatos, o recall é 0.
          </li>
          <li>Devolva o par (recall@10 médio, média de candidatos ÷ n), nas 200 consultas.</li>
        </ol>
        <p>
          Crie <strong><code>res_lsh</code></strong>, um dicionário que leva as tuplas (tabelas, bits) <code>(1, 10)</code>,
          <code>(8, 10)</code> e <code>(16, 8)</code> a esse par. Compare com a <code>curva</code> do IVF.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def lsh(tabelas, bits, semente=1):
            r = np.random.RandomState(semente)
            pesos = 2 ** np.arange(bits)
            juntos = np.zeros((len(Q), n), dtype=bool)  # a consulta e o vetor dividem algum código?
            for _ in range(tabelas):
                H = r.normal(size=(d, bits)).astype(np.float32)
                juntos |= ((Q @ H > 0) @ pesos)[:, None] == (X @ H > 0) @ pesos
            recalls = []
            for i, q in enumerate(Q):
                candidatos = np.flatnonzero(juntos[i])
                recalls.append(recall10(candidatos[np.argsort(-(X[candidatos] @ q))[:K]], i))
            return np.mean(recalls), juntos.mean()

        res_lsh = {par: lsh(*par) for par in [(1, 10), (8, 10), (16, 8)]}
        for (tabelas, bits), (recall, fracao) in res_lsh.items():
            print(f'{tabelas:2d} tabela(s) de {bits} bits: recall@10 {recall:.1%} comparando {fracao:.1%}')
      `,
      dica: '(X @ H > 0) @ 2 ** np.arange(bits) dá o código de todos os vetores. Guarde numa matriz booleana 200 × n quem já dividiu um código com cada consulta, e acumule as tabelas com |=.',
      verificacao: py`
        ${REF}
        _checar('uma tabela só quase não acha nada', lambda: res_lsh[1, 10][0] < 0.1)
        _checar('mais tabelas, mais recall', lambda: res_lsh[1, 10][0] < res_lsh[8, 10][0] < res_lsh[16, 8][0])
        _checar('para o mesmo custo, o IVF ganha',
                lambda: res_lsh[16, 8][0] < curva[5][0] and res_lsh[16, 8][1] > curva[5][1])
        _checar('res_lsh confere, com cada candidato contado uma vez só', lambda: all(
            _perto(res_lsh[par][0], recall / 100, 0.005) and _perto(res_lsh[par][1], custo / 100, 0.001)
            for par, recall, custo in [${Object.entries(medidas.lsh)
              .map(([par, { recall, custo }]) => `((${par.replace('×', ', ')}), ${recall}, ${custo})`)
              .join(', ')}]))
      `,
    },
    {
      titulo: 'int8 e reordenação',
      enunciado: html`
        <p>
          Os índices poupam comparações. Falta poupar memória: guarde cada número em 1 byte, e não em 4. Use uma escala só,
          o maior valor absoluto de <code>X</code> dividido por 127, e crie:
        </p>
        <ul>
          <li>
            <strong><code>X8</code></strong> e <strong><code>Q8</code></strong>: <code>X</code> e <code>Q</code> divididos
            por essa escala, arredondados para o inteiro mais próximo e guardados como <code>np.int8</code>;
          </li>
          <li>
            <strong><code>recall_int8</code></strong>: o recall@10 médio dos 10 vetores de maior escore, o produto escalar
            entre <code>Q8</code> e <code>X8</code>. Converta os dois para <code>np.int32</code> antes de multiplicar: em
            int8, a conta estoura sem avisar;
          </li>
          <li>
            <strong><code>recall_int8_reord</code></strong>: o recall@10 médio quando você pega os 50 de maior escore,
            reordena-os pelo produto escalar dos vetores originais e fica com 10.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        escala = np.abs(X).max() / 127
        X8 = np.round(X / escala).astype(np.int8)
        Q8 = np.round(Q / escala).astype(np.int8)
        ordem_int8 = np.argsort(-(Q8.astype(np.int32) @ X8.astype(np.int32).T), axis=1)

        def recall_reordenado(ordem, m):
            """O recall@10 médio depois de reordenar, em float32, os m primeiros de cada consulta."""
            return np.mean([recall10(c[np.argsort(-(X[c] @ Q[i]))[:K]], i) for i, c in enumerate(ordem[:, :m])])

        recall_int8 = np.mean([recall10(achados, i) for i, achados in enumerate(ordem_int8[:, :K])])
        recall_int8_reord = recall_reordenado(ordem_int8, 50)
        print(f'int8: recall@10 {recall_int8:.1%}; int8 + reordenação dos 50 melhores: {recall_int8_reord:.1%}; '
              f'memória {X8.nbytes / 1e6:.2f} MB')
      `,
      dica: 'astype corta as casas decimais: use np.round antes. Com os 50 candidatos da consulta i em c, os escores exatos são X[c] @ Q[i].',
      verificacao: py`
        ${REF}
        _checar('X8 guarda cada número num int8, de 1 byte', lambda: np.asarray(X8).dtype == np.int8)
        _checar('int8 perde um pouco', lambda: 0.9 < recall_int8 < 1)
        _checar('a reordenação recupera tudo', lambda: 0.995 < recall_int8_reord <= 1)
        _escala = np.abs(X).max() / 127
        _checar('X8 e Q8 conferem: arredondados, os dois na escala de X',
                lambda: np.allclose(X8, X / _escala, 0, 0.501) and np.allclose(Q8, Q / _escala, 0, 0.501))
        _checar('recall_int8 confere', lambda: _perto(recall_int8, ${medidas.int8.sozinho} / 100, 0.004))
      `,
    },
    {
      titulo: 'Binário: 32 vezes menor',
      enunciado: html`
        <p>
          Dá para ir mais longe e guardar só o sinal de cada número. <code>Bx</code> e <code>Bq</code> têm 1 onde o número é
          positivo e 0 no resto. (Aqui cada bit mora num int16, para facilitar as contas; um banco guarda oito por byte.)
        </p>
        <p>
          O escore agora é o número de bits iguais: os pares de uns mais os pares de zeros,
          <code>Bq @ Bx.T + (1 - Bq) @ (1 - Bx).T</code>. Ele só vai de 0 a 64 e empata muito. No empate, vem antes o menor
          índice. Crie:
        </p>
        <ul>
          <li><strong><code>recall_bin</code></strong>: o recall@10 médio dos 10 vetores de maior escore;</li>
          <li>
            <strong><code>recall_bin_reord</code></strong>: o recall@10 médio quando você pega os 100 de maior escore,
            reordena-os pelo produto escalar dos vetores originais e fica com 10.
          </li>
        </ul>
        <p>A reordenação salvou o int8. Vai salvar este?</p>
      `,
      ...continuar(
        py`
          Bx = (X > 0).astype(np.int16)
          Bq = (Q > 0).astype(np.int16)
        `,
        py`
          iguais = Bq @ Bx.T + (1 - Bq) @ (1 - Bx).T
          ordem_bin = np.argsort(-iguais, axis=1, kind='stable')
          recall_bin = np.mean([recall10(achados, i) for i, achados in enumerate(ordem_bin[:, :K])])
          recall_bin_reord = recall_reordenado(ordem_bin, 100)
          print(f'binário: recall@10 {recall_bin:.1%}; '
                f'binário + reordenação dos 100 melhores: {recall_bin_reord:.1%}')
        `,
      ),
      dica: "np.argsort(-escores, axis=1, kind='stable') mantém a ordem dos índices nos empates. A função recall_reordenado, da etapa anterior, serve aqui também.",
      verificacao: py`
        ${REF}
        _checar('bits iguais de um vetor com ele mesmo é d',
                lambda: Bx[0] @ Bx[0] + (1 - Bx[0]) @ (1 - Bx[0]) == len(Bx[0]))
        _checar('com 64 dimensões, o binário sozinho perde muito', lambda: recall_bin < 0.4)
        _checar('a reordenação ajuda, mas não salva', lambda: recall_bin < recall_bin_reord < 0.9)
        # A margem cobre qualquer ordem entre os empatados.
        _checar('recall_bin confere', lambda: _perto(recall_bin, ${medidas.binario.sozinho} / 100, 0.015))
        _checar('recall_bin_reord confere', lambda: _perto(recall_bin_reord, ${medidas.binario.reordenado} / 100, 0.02))
      `,
    },
    {
      titulo: 'Filtrar por cliente',
      enunciado: html`
        <p>
          O cliente 7 só pode ver os próprios trechos, marcados em <code>meus</code>. Ele pede 10 resultados. Quantos
          recebe? A função <code>ivf_top(q, nprobe, m)</code> devolve os <code>m</code> melhores do IVF, de qualquer dono.
        </p>
        <p>
          Crie <strong><code>devolvidos</code></strong>, um dicionário com o número médio de resultados do cliente 7, nas 200
          consultas, em cada estratégia:
        </p>
        <ul>
          <li><code>'pós-filtro'</code>: os trechos dele que estão em <code>ivf_top(q, 5, 10)</code>;</li>
          <li>
            <code>'pós-filtro com folga'</code>: os trechos dele que estão em <code>ivf_top(q, 5, 200)</code>, no máximo 10
            por consulta;
          </li>
          <li><code>'pré-filtro'</code>: os 10 melhores de uma busca exata feita só entre os trechos dele.</li>
        </ul>
      `,
      ...continuar(
        py`
          meus = cliente == 7
          print(f'o cliente 7 tem {meus.mean():.1%} dos trechos')

          def ivf_top(q, nprobe, m):
              candidatos = np.concatenate([listas[j] for j in np.argsort(-(C @ q))[:nprobe]])
              return candidatos[np.argsort(-(X[candidatos] @ q))[:m]]
        `,
        py`
          def pos_filtro(q, m):
              achados = ivf_top(q, 5, m)
              return achados[meus[achados]][:K]

          def pre_filtro(q):
              dele = np.flatnonzero(meus)
              return dele[np.argsort(-(X[dele] @ q))[:K]]

          devolvidos = {
              'pós-filtro': np.mean([len(pos_filtro(q, 10)) for q in Q]),
              'pós-filtro com folga': np.mean([len(pos_filtro(q, 200)) for q in Q]),
              'pré-filtro': np.mean([len(pre_filtro(q)) for q in Q]),
          }
          for estrategia, media in devolvidos.items():
              print(f'{estrategia}: {media:.2f} de 10')
        `,
      ),
      dica: 'meus[achados] diz quais dos achados são do cliente 7. Limite a 10 em cada consulta, antes de tirar a média.',
      verificacao: py`
        ${REF}
        _checar('o pós-filtro devolve quase nada', lambda: devolvidos['pós-filtro'] < 1.5)
        _checar('a folga ajuda, mas não garante 10',
                lambda: devolvidos['pós-filtro'] < devolvidos['pós-filtro com folga'] < 10)
        _checar('o pré-filtro sempre devolve 10', lambda: _perto(devolvidos['pré-filtro'], 10))
        _checar('devolvidos confere, com no máximo 10 por consulta',
                lambda: _perto(devolvidos['pós-filtro'], ${medidas.devolvidos.posFiltro}, 0.02)
                and _perto(devolvidos['pós-filtro com folga'], ${medidas.devolvidos.comFolga}, 0.05))
      `,
    },
    {
      titulo: 'A conta de um índice de verdade',
      enunciado: html`
        <p>
          A base definitiva terá N = 10 milhões de trechos, com D = 768 dimensões. Que máquina pedir? Crie
          <strong><code>gb</code></strong>, um dicionário com o tamanho de cada peça em gigabytes (10⁹ bytes):
        </p>
        <ul>
          <li>
            <code>'float32'</code>, <code>'int8'</code> e <code>'binario'</code>: os vetores, com 4 bytes, 1 byte e 1 bit
            por número;
          </li>
          <li><code>'grafo HNSW (M = 16)'</code>: 2 × M ids de vizinhos por vetor, de 4 bytes cada;</li>
          <li><code>'ids do IVF'</code>: um id de 8 bytes por vetor.</li>
        </ul>
        <p>Há três configurações possíveis. Em cada uma, ficam na memória os vetores em que se busca e o grafo:</p>
        <ul>
          <li><code>'float32 + HNSW'</code>, com recall esperado de 1,0;</li>
          <li><code>'int8 + HNSW'</code>, com <code>recall_int8_reord</code>;</li>
          <li><code>'binario + HNSW + float32 em disco'</code>, com <code>recall_bin_reord</code>.</li>
        </ul>
        <p>
          Crie <strong><code>escolha</code></strong>: o nome da que usa menos memória entre as de recall esperado de pelo
          menos 0,99.
        </p>
        <p>
          É uma primeira estimativa. Esses recalls só contam a perda da quantização, medida em 64 dimensões, e a do grafo
          vem por cima. O int8 também precisa dos vetores originais, em disco, para reordenar. Antes de fechar a compra, meça
          de novo com os vetores de verdade.
        </p>
      `,
      ...continuar(
        py`
          N, D, M = 10_000_000, 768, 16
        `,
        py`
          gb = {
              'float32': N * D * 4 / 1e9,
              'int8': N * D / 1e9,
              'binario': N * D / 8 / 1e9,
              'grafo HNSW (M = 16)': N * 2 * M * 4 / 1e9,
              'ids do IVF': N * 8 / 1e9,
          }
          grafo = gb['grafo HNSW (M = 16)']
          configuracoes = {  # nome: (memória, recall esperado)
              'float32 + HNSW': (gb['float32'] + grafo, 1.0),
              'int8 + HNSW': (gb['int8'] + grafo, recall_int8_reord),
              'binario + HNSW + float32 em disco': (gb['binario'] + grafo, recall_bin_reord),
          }
          aceitas = {nome: memoria for nome, (memoria, recall) in configuracoes.items() if recall >= 0.99}
          escolha = min(aceitas, key=aceitas.get)

          for peca, tamanho in gb.items():
              print(f'{peca}: {tamanho:.2f} GB')
          for nome, (memoria, _) in configuracoes.items():
              print(f'{nome}: {memoria:.1f} GB')
          print('->', escolha)
        `,
      ),
      dica: 'Um byte tem 8 bits. Primeiro descarte as configurações de recall baixo; entre as que sobram, use min com key.',
      verificacao: py`
        ${REF}
        _checar('float32 ocupa 30,72 GB', lambda: _perto(gb['float32'], 30.72))
        _checar('o grafo HNSW ocupa 1,28 GB', lambda: _perto(gb['grafo HNSW (M = 16)'], 1.28))
        _checar('a escolha é int8 com HNSW', lambda: escolha == 'int8 + HNSW')
        _checar('gb confere no int8, no binário e nos ids do IVF',
                lambda: _perto(gb['int8'], 7.68) and _perto(gb['binario'], 0.96) and _perto(gb['ids do IVF'], 0.08))
      `,
    },
  ],
});
