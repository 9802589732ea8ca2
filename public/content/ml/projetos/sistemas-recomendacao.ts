/*
 * Builds an eight-step course project in which a simulated bookshop is used to compare
 * recommenders. Python source held in tagged templates flows into `montarProjeto`: the setup
 * generates purchases, each step adds a statement, starter code, a solution and checks. Steps
 * share one Python namespace in order, so `matriz`, `avalia`, `ease` and the `res_…` tuples made
 * early are read later, up to the final table. The checks either recompute private
 * underscore-prefixed references or compare with the numbers in `medidas`, which are pasted into
 * the Python as literals. Those numbers therefore hold only for this generator, seed, day-300 cut
 * and λ.
 */
import { formatar, porcento } from '../../../src/formato';
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * Every draw comes from one `RandomState`, so adding or reordering a draw changes all later values
 * and makes `medidas` stale. Adding Gumbel noise and keeping the top `n` samples books without
 * replacement, so no client buys a book twice; the checks count on this when they compare a matrix
 * sum with a row count. Genres 0 to 7 index taste columns, so `k` must be at least 8. A wait is
 * capped at day 365: a launch on day 340 with a wait of 40 lands on 365. `lru_cache` returns the
 * same frames again, hence the copies in `gerar_compras`.
 */
const SETUP = py`
  from functools import lru_cache

  import numpy as np
  import pandas as pd

  @lru_cache
  def _livraria(semente, n_usuarios, n_itens, k):
      r = np.random.RandomState(semente)
      U = r.normal(0, 1, (n_usuarios, k))
      V = r.normal(0, 1, (n_itens, k))
      genero = r.randint(0, 8, n_itens)
      V[np.arange(n_itens), genero] += 2.0
      pop = r.normal(0, 1.0, n_itens)
      novo = r.rand(n_itens) < 0.3
      lancamento = np.where(novo, r.uniform(30, 365, n_itens), 0.0)
      atividade = np.exp(r.normal(np.log(22), 0.6, n_usuarios)).astype(int) + 3

      usuarios, itens, dias = [], [], []
      for u in range(n_usuarios):
          escore = V @ U[u] / np.sqrt(k) * 1.6 + pop + 0.8 * novo
          n = min(atividade[u], 120)
          livros = np.argsort(-(escore + r.gumbel(size=n_itens)))[:n]
          # Um lançamento vende nas semanas seguintes à estreia; os outros livros, o ano todo.
          espera = np.minimum(r.exponential(40, n), 365 - lancamento[livros])
          qualquer_dia = r.uniform(0, 365, n)
          usuarios.append(np.full(n, u))
          itens.append(livros)
          dias.append(np.where(novo[livros], lancamento[livros] + espera, qualquer_dia))

      compras = pd.DataFrame({'usuario': np.concatenate(usuarios), 'item': np.concatenate(itens),
                              'dia': np.concatenate(dias).round(2)})
      catalogo = pd.DataFrame({'item': np.arange(n_itens), 'genero': genero,
                               'lancamento': lancamento.round(1)})
      return compras.sort_values(['dia', 'usuario']).reset_index(drop=True), catalogo

  def gerar_compras(semente=1, n_usuarios=1500, n_itens=400, k=8):
      """Um ano de uma livraria simulada: as compras e o catálogo."""
      compras, catalogo = _livraria(semente, n_usuarios, n_itens, k)
      return compras.copy(), catalogo.copy()
`;

/** O treino de novo: o estudante pode ter usado `tr`, `Xtr` ou `genero` para outra coisa. */
const REF_TREINO = py`
  ${REF}
  _compras, _catalogo = _livraria(1, 1500, 400, 8)
  _tr = _compras[_compras['dia'] < 300]
  _X = np.zeros((1500, 400))
  _X[_tr['usuario'], _tr['item']] = 1
  _vendas30 = np.bincount(_tr.loc[_tr['dia'] >= 270, 'item'], minlength=400)
`;

/** O que o artigo e as questões citam do projeto. */
export const medidas = {
  vazias: 0.946,
  /**
   * Os livros sem comprador no treino e a parte deles nas compras do teste: no corte do dia 300, nesse mesmo corte sem o
   * dia 365 (em que o gerador junta o que cairia depois) e no sorteio.
   */
  ineditos: { livros: 27, noTempo: 0.41, semOUltimoDia: 0.27, noSorteio: 0 },
  noTempo: {
    ano: { recall: 0.032, ndcg: 0.026, cobertura: 0.077 },
    mes: { recall: 0.139, ndcg: 0.121, cobertura: 0.05 },
    knn: { recall: 0.104, ndcg: 0.093, cobertura: 0.362 },
    ease: { recall: 0.132, ndcg: 0.129, cobertura: 0.485 },
    conteudo: { recall: 0.17, ndcg: 0.159, cobertura: 0.27 },
    hibrido: { recall: 0.192, ndcg: 0.196, cobertura: 0.43 },
  },
  /** O recall@10 com 17% das compras escondidas ao acaso. */
  noSorteio: { ano: 0.157, mes: 0.107, knn: 0.315, ease: 0.348 },
  /** O recall@10 de cada peso na validação, na ordem de `PESOS`. */
  validacao: [0.209, 0.235, 0.229, 0.217],
  peso: { escolhido: 0.4, melhorNoTeste: 0.4 },
  ganhoDoHibrido: 0.38,
  /** Quantas vezes um livro sem comprador no treino entra numa lista, somados os seis modelos. */
  ineditosNasListas: 0,
  /** A parte das listas ocupada por livros lançados entre os dias 240 e 300. */
  recentesNasListas: { mes: 0.95, ease: 0.05, conteudo: 0.71 },
  /** O modelo de conteúdo, com cada livro por lançar valendo a média de vendas dos lançados no último mês. */
  comEstimativa: { vendas: 45, recall: 0.244 },
};

/**
 * These values become literals in the checks below, so they must agree with one another as well as
 * with the simulation. `validacao` follows the order of `PESOS`: its maximum, 0.235, sits at index
 * 1, which gives the weight 0.4 stored in `peso.escolhido`. The hybrid's gain follows from two
 * recalls: 0.192 ÷ 0.139 − 1 is about 0.38. Some checks derive a bound instead of comparing
 * directly: item-kNN coverage must exceed 3 × 0.05 = 0.15, and EASE under the random split must
 * exceed 2 × 0.132 = 0.264 in recall.
 */
const { ineditos, noTempo, noSorteio, validacao, peso } = medidas;

/**
 * A checagem do que `avalia` devolve. A margem cobre os empates de escore, que uma conta equivalente pode desfazer
 * de outro jeito.
 */
const conferirResultado = (nome: string, { recall, ndcg, cobertura }: typeof noTempo.ease) => py`
  _checar('${nome} confere: recall@10 de cerca de ${formatar(recall)} e cobertura perto de ${porcento(cobertura)}',
          lambda: _perto(${nome}[0], ${recall}, 0.003) and _perto(${nome}[1], ${ndcg}, 0.003)
          and _perto(${nome}[2], ${cobertura}, 0.02))
`;

/**
 * `avalia` drops clients without training or test purchases before dividing; a client with no test
 * purchases would give a zero divisor and index −1 in the discounts. Two hits score 2/3 with 3
 * test purchases, but 2/10 with 15. Bought books get −∞ so they sink below the others. In `ease`,
 * dividing by `np.diag(P)` works column by column and leaves −1 on the diagonal, which is why the
 * diagonal is zeroed last. `modelos_ate(270)` counts recent sales over days 240 to 270 and
 * validates on 270 to 300, so the weight is chosen without touching the test period.
 */
export default montarProjeto({
  prefixo: 'prc',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A matriz e o corte no tempo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma livraria on-line quer mostrar 10 livros a cada cliente na página inicial. Você
          recebe um ano de vendas simuladas, de 1.500 clientes e 400 livros. Cada linha de <code>compras</code> diz quem
          comprou (<code>usuario</code>, de 0 a 1499), o quê (<code>item</code>, de 0 a 399) e quando (<code>dia</code>,
          com casas decimais). Ninguém compra o mesmo livro duas vezes. O <code>catalogo</code> traz o
          <code>genero</code> de cada livro e o dia do <code>lancamento</code>, que é 0 nos livros antigos.
        </p>
        <p>
          <strong>Esta etapa:</strong> faça de conta que hoje é o dia 300. O passado é o treino, <code>tr</code>. Os 65
          dias seguintes são o teste, <code>te</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>matriz(df)</code></strong>: devolve um array de floats, <code>NU</code> × <code>NI</code>, com
            uma linha por cliente e uma coluna por livro. A célula vale 1 se a compra está em <code>df</code>, e 0 se não
            está;
          </li>
          <li><strong><code>Xtr</code></strong> e <strong><code>Xte</code></strong>: as matrizes do treino e do teste;</li>
          <li><strong><code>esparsidade</code></strong>: a fração das células de <code>Xtr</code> que valem 0;</li>
          <li>
            <strong><code>frac_novos</code></strong>: a fração das compras do teste (as linhas de <code>te</code>) que são
            de livros que ninguém comprou no treino.
          </li>
        </ul>
      `,
      esqueleto: py`
        compras, catalogo = gerar_compras()
        NU, NI = 1500, 400
        tr = compras[compras['dia'] < 300]
        te = compras[compras['dia'] >= 300]
        print(compras.head())

        def matriz(df):
            pass  # Devolva a matriz clientes × livros
      `,
      codigo: py`
        compras, catalogo = gerar_compras()
        NU, NI = 1500, 400
        tr = compras[compras['dia'] < 300]
        te = compras[compras['dia'] >= 300]
        print(compras.head())

        def matriz(df):
            X = np.zeros((NU, NI))
            X[df['usuario'], df['item']] = 1
            return X

        Xtr, Xte = matriz(tr), matriz(te)
        esparsidade = 1 - Xtr.mean()
        frac_novos = (~te['item'].isin(tr['item'])).mean()
        print(f'{len(tr)} compras de treino, {len(te)} de teste; matriz {esparsidade:.1%} vazia')
        print(f'{frac_novos:.1%} das compras do teste são de livros que ninguém comprou no treino')
      `,
      dica: "Comece com np.zeros((NU, NI)): X[df['usuario'], df['item']] = 1 marca todas as compras de uma vez. Para os livros novos, veja o que te['item'].isin(tr['item']) responde.",
      verificacao: py`
        ${REF_TREINO}
        _te = _compras[_compras['dia'] >= 300]
        def _marca(X, df):
            X = np.asarray(X)
            return X.shape == (1500, 400) and X.sum() == len(df) and (X[df['usuario'], df['item']] == 1).all()
        _checar('Xtr soma as compras do treino, e Xte, as do teste',
                lambda: np.asarray(Xtr).sum() == len(_tr) and np.asarray(Xte).sum() == len(_te))
        _checar('mais de 90% da matriz de treino está vazia', lambda: esparsidade > 0.9)
        _checar('frac_novos é a fração das compras do teste que são de livros sem comprador no treino',
                lambda: _perto(frac_novos, 1 - _te['item'].isin(set(_tr['item'])).mean()))
        _checar('matriz confere: sempre 1500 × 400, com 1 na linha do cliente e na coluna do livro',
                lambda: _marca(Xtr, _tr) and _marca(Xte, _te) and _marca(matriz(_tr.head(50)), _tr.head(50)))
        _checar('esparsidade confere: é a fração de zeros de Xtr',
                lambda: _perto(esparsidade, 1 - len(_tr) / (1500 * 400), 1e-3))
      `,
    },
    {
      titulo: 'A régua: mais vendidos',
      enunciado: html`
        <p>
          Daqui em diante, um modelo é uma matriz clientes × livros com um escore em cada célula: quanto maior, mais no
          alto da lista. A função <code>avalia</code> tira o que o cliente já comprou, fica com os 10 maiores escores e
          devolve três números:
        </p>
        <ul>
          <li>o recall@10: os acertos divididos por min(compras do cliente no teste, 10), na média dos clientes;</li>
          <li>o NDCG@10, que dá mais valor aos acertos do alto da lista;</li>
          <li>a cobertura: a fração do catálogo que aparece em alguma lista.</li>
        </ul>
        <p>
          Antes de personalizar, meça a vitrine que é igual para todos. Crie dois arrays <code>NU</code> ×
          <code>NI</code>, com a mesma linha repetida para cada cliente, e avalie-os:
        </p>
        <ul>
          <li><strong><code>notas_pop</code></strong>: o número de compras de cada livro no treino inteiro;</li>
          <li>
            <strong><code>notas_pop30</code></strong>: o mesmo, só nos últimos 30 dias do treino (<code>dia</code> ≥ 270).
            Um livro sem vendas fica com 0;
          </li>
          <li>
            <strong><code>res_pop</code></strong> e <strong><code>res_pop30</code></strong>: o que
            <code>avalia</code> devolve para cada um, com <code>Xtr</code> e <code>Xte</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          def avalia(notas, Xtr, Xte, k=10):
              """Devolve (recall@k, NDCG@k, cobertura do catálogo)."""
              notas = np.where(Xtr > 0, -np.inf, notas)  # o que já foi comprado sai da lista
              ativos = (Xtr.sum(axis=1) > 0) & (Xte.sum(axis=1) > 0)
              notas, comprou = notas[ativos], Xte[ativos]

              listas = np.argpartition(-notas, k, axis=1)[:, :k]
              ordem = np.argsort(-np.take_along_axis(notas, listas, axis=1), axis=1)
              listas = np.take_along_axis(listas, ordem, axis=1)

              acertos = np.take_along_axis(comprou, listas, axis=1)
              relevantes = np.minimum(comprou.sum(axis=1), k).astype(int)
              descontos = 1 / np.log2(np.arange(2, k + 2))
              recall = acertos.sum(axis=1) / relevantes
              ndcg = acertos @ descontos / descontos.cumsum()[relevantes - 1]
              return recall.mean(), ndcg.mean(), len(np.unique(listas)) / NI

          def fmt(res):
              return f'recall@10 {res[0]:.3f}, NDCG@10 {res[1]:.3f}, cobertura {res[2]:.1%}'
        `,
        py`
          recentes = tr[tr['dia'] >= 270]
          notas_pop = np.tile(Xtr.sum(axis=0), (NU, 1))
          notas_pop30 = np.tile(matriz(recentes).sum(axis=0), (NU, 1))
          res_pop = avalia(notas_pop, Xtr, Xte)
          res_pop30 = avalia(notas_pop30, Xtr, Xte)
          print('mais vendidos no ano: ', fmt(res_pop))
          print('mais vendidos no mês: ', fmt(res_pop30))
        `,
      ),
      dica: 'A soma de cada coluna de uma matriz de compras dá as vendas de cada livro, e np.tile(vendas, (NU, 1)) repete essa linha. Para o mês, filtre tr, e não compras: o teste não pode entrar.',
      verificacao: py`
        ${REF_TREINO}
        _checar('notas_pop e notas_pop30 têm uma linha por cliente e uma coluna por livro',
                lambda: np.shape(notas_pop) == np.shape(notas_pop30) == (NU, NI))
        _checar('os mais vendidos do mês têm mais que o triplo do recall dos do ano',
                lambda: res_pop30[0] > 3 * res_pop[0])
        _checar('a vitrine do mês mostra menos de 10% do catálogo', lambda: res_pop30[2] < 0.1)
        _checar('notas_pop conta as compras de cada livro no treino inteiro, e notas_pop30, só nos últimos 30 dias dele',
                lambda: np.allclose(notas_pop, _X.sum(axis=0)) and np.allclose(notas_pop30, _vendas30))
        ${conferirResultado('res_pop', noTempo.ano)}
        ${conferirResultado('res_pop30', noTempo.mes)}
      `,
    },
    {
      titulo: 'Quem comprou isto também comprou',
      enunciado: html`
        <p>
          O primeiro modelo personalizado é o item-kNN. Dois livros se parecem quando têm os mesmos compradores, e a medida
          é o cosseno entre as colunas de <code>Xtr</code>:
        </p>
        <div class="formula">sim(i, j) = compradores em comum<br>÷ √(compradores de i<br>× compradores de j)</div>
        <p>O escore de um livro é a soma das similaridades dele com os livros que o cliente comprou. Crie:</p>
        <ul>
          <li>
            <strong><code>S_cos</code></strong>: o array livros × livros das similaridades, com a diagonal zerada. Um
            livro sem compradores tem similaridade 0 com todos: cuidado com a divisão por zero;
          </li>
          <li><strong><code>notas_knn</code></strong>: os escores, <code>Xtr @ S_cos</code>;</li>
          <li><strong><code>res_knn</code></strong>: o resultado de <code>avalia</code>.</li>
        </ul>
        <p>Antes de rodar, aposte: ele vence os mais vendidos do mês?</p>
      `,
      esqueleto: '',
      codigo: py`
        normas = np.sqrt(Xtr.sum(axis=0)) + 1e-9
        S_cos = Xtr.T @ Xtr / np.outer(normas, normas)
        np.fill_diagonal(S_cos, 0)
        notas_knn = Xtr @ S_cos
        res_knn = avalia(notas_knn, Xtr, Xte)
        print('item-kNN:', fmt(res_knn))
      `,
      dica: 'Xtr.T @ Xtr conta os compradores em comum. Divida por np.outer(normas, normas), em que normas é a raiz do número de compradores, mais 1e-9. np.fill_diagonal zera a diagonal.',
      verificacao: py`
        ${REF}
        _normas = np.sqrt(np.maximum(Xtr.sum(axis=0), 1))
        _linhas = Xtr[:, :20].T @ Xtr / np.outer(_normas[:20], _normas)
        np.fill_diagonal(_linhas, 0)
        _checar('S_cos é simétrica, tem a diagonal zerada e não passa de 1',
                lambda: np.allclose(S_cos, S_cos.T) and np.allclose(np.diag(S_cos), 0) and np.max(S_cos) <= 1 + 1e-9)
        _checar('a cobertura do item-kNN passa do triplo da cobertura da vitrine do mês',
                lambda: res_knn[2] > 3 * ${noTempo.mes.cobertura})
        _checar('nesta livraria, o recall dele fica abaixo do recall da vitrine do mês',
                lambda: res_knn[0] < ${noTempo.mes.recall})
        _checar('S_cos confere: é o cosseno entre as colunas de Xtr',
                lambda: np.allclose(np.asarray(S_cos)[:20], _linhas, atol=1e-5))
        _checar('notas_knn confere: soma as similaridades com os livros do cliente',
                lambda: np.allclose(np.asarray(notas_knn)[:, :20], Xtr @ _linhas.T, atol=1e-4))
        ${conferirResultado('res_knn', noTempo.knn)}
      `,
    },
    {
      titulo: 'EASE: um modelo linear de forma fechada',
      enunciado: html`
        <p>
          O cosseno olha cada par de livros sozinho. O EASE aprende todos os pesos juntos: procura a matriz B, livros ×
          livros, que melhor refaz as compras de cada cliente a partir das outras compras dele. A diagonal fica em zero,
          para um livro não explicar a si mesmo.
        </p>
        <div class="formula">
          minimizar ‖X − XB‖² + λ‖B‖²,<br>com diag(B) = 0<br>P = (XᵀX + λI)⁻¹<br>B(i, j) = −P(i, j) ÷ P(j, j)
        </div>
        <p>Repare no divisor: P(j, j) é o elemento da diagonal que está na mesma <em>coluna</em>. Crie:</p>
        <ul>
          <li><strong><code>ease(X, lam)</code></strong>: devolve o array B, com a diagonal zerada;</li>
          <li><strong><code>notas_ease</code></strong>: os escores, <code>Xtr @ ease(Xtr, 200)</code>;</li>
          <li><strong><code>res_ease</code></strong>: o resultado de <code>avalia</code>.</li>
        </ul>
      `,
      esqueleto: py`
        def ease(X, lam):
            pass  # Devolva a matriz B
      `,
      codigo: py`
        def ease(X, lam):
            P = np.linalg.inv(X.T @ X + lam * np.eye(X.shape[1]))
            B = -P / np.diag(P)
            np.fill_diagonal(B, 0)
            return B

        notas_ease = Xtr @ ease(Xtr, 200)
        res_ease = avalia(notas_ease, Xtr, Xte)
        print('EASE:', fmt(res_ease))
      `,
      dica: 'np.linalg.inv inverte, e np.eye(X.shape[1]) é a identidade. Dividir uma matriz pelo vetor np.diag(P) divide cada coluna pelo seu elemento. Zere a diagonal por último.',
      verificacao: py`
        ${REF}
        _B = ease(Xtr, 200)
        def _no_minimo(X, lam, B):
            # No mínimo, o gradiente é zero fora da diagonal. Vinte colunas bastam para ver.
            B = np.asarray(B)[:, :20]
            gradiente = X.T @ (X @ B - X[:, :20]) + lam * B
            np.fill_diagonal(gradiente, 0)
            return np.allclose(gradiente, 0, atol=0.01)
        _checar('a diagonal de B é zero', lambda: np.allclose(np.diag(_B), 0))
        _checar('o EASE supera o item-kNN no recall e no NDCG',
                lambda: res_ease[0] > ${noTempo.knn.recall} and res_ease[1] > ${noTempo.knn.ndcg})
        _checar('e cobre mais do catálogo', lambda: res_ease[2] > ${noTempo.knn.cobertura})
        _checar('ease confere: B(i, j) = −P(i, j) ÷ P(j, j), com o divisor da coluna j',
                lambda: _no_minimo(Xtr, 200, _B))
        _checar('notas_ease confere: é Xtr vezes a B de λ = 200',
                lambda: np.allclose(np.asarray(notas_ease)[:20], Xtr[:20] @ np.asarray(_B), atol=1e-4))
        ${conferirResultado('res_ease', noTempo.ease)}
        _checar('ease confere com outra matriz e outro λ: usa os argumentos X e lam',
                lambda: _no_minimo(Xtr[:50], 20, ease(Xtr[:50], 20)))
      `,
    },
    {
      titulo: 'O sorteio que mente',
      enunciado: html`
        <p>
          Um colega avaliou os mesmos modelos de outro jeito: escondeu 17% das compras do ano, sorteadas, e treinou com o
          resto. Ele jura que o EASE é imbatível. Refaça a conta dele.
        </p>
        <p>
          Crie o dicionário <strong><code>sorteio</code></strong>, que leva cada nome abaixo ao recall@10 (um número só)
          de <code>avalia</code> com <code>Xtr_s</code> e <code>Xte_s</code>. Refaça cada modelo com o treino sorteado:
        </p>
        <ul>
          <li><code>'pop'</code>: os mais vendidos de <code>tr_s</code> inteiro;</li>
          <li>
            <code>'pop30'</code>: os mais vendidos dos últimos 30 dias de <code>tr_s</code>, isto é, com
            <code>dia</code> ≥ o maior <code>dia</code> dele menos 30;
          </li>
          <li><code>'knn'</code>: o item-kNN da etapa 3;</li>
          <li><code>'ease'</code>: o EASE com λ = 200.</li>
        </ul>
        <p>Compare com o teste no tempo. Os números mudam. E a ordem dos modelos?</p>
      `,
      ...continuar(
        py`
          msk = np.random.RandomState(0).rand(len(compras)) < 0.17
          tr_s, te_s = compras[~msk], compras[msk]
          Xtr_s, Xte_s = matriz(tr_s), matriz(te_s)
        `,
        py`
          recentes_s = tr_s[tr_s['dia'] >= tr_s['dia'].max() - 30]
          normas_s = np.sqrt(Xtr_s.sum(axis=0)) + 1e-9
          S_s = Xtr_s.T @ Xtr_s / np.outer(normas_s, normas_s)
          np.fill_diagonal(S_s, 0)
          notas_s = {
              'pop': np.tile(Xtr_s.sum(axis=0), (NU, 1)),
              'pop30': np.tile(matriz(recentes_s).sum(axis=0), (NU, 1)),
              'knn': Xtr_s @ S_s,
              'ease': Xtr_s @ ease(Xtr_s, 200),
          }
          sorteio = {nome: avalia(notas, Xtr_s, Xte_s)[0] for nome, notas in notas_s.items()}
          for nome, res in zip(sorteio, [res_pop, res_pop30, res_knn, res_ease]):
              print(f'{nome:>6}: sorteio {sorteio[nome]:.3f}; no tempo {res[0]:.3f}')
        `,
      ),
      dica: "Repita as etapas 2 a 4 trocando tr por tr_s e Xtr por Xtr_s. O último mês agora começa em tr_s['dia'].max() - 30, e não no dia 270. O recall é avalia(...)[0].",
      verificacao: py`
        ${REF}
        _checar('sorteio tem as chaves pop, pop30, knn e ease', lambda: set(dict(sorteio)) == {'pop', 'pop30', 'knn', 'ease'})
        _checar('no sorteio, o EASE parece mais de duas vezes melhor do que no tempo',
                lambda: sorteio['ease'] > 2 * ${noTempo.ease.recall})
        _checar('e os mais vendidos do mês caem para o último lugar', lambda: min(dict(sorteio), key=sorteio.get) == 'pop30')
        _checar('pop e pop30 conferem: contados no treino sorteado e nos últimos 30 dias dele',
                lambda: _perto(sorteio['pop'], ${noSorteio.ano}, 0.002) and _perto(sorteio['pop30'], ${noSorteio.mes}, 0.001))
        _checar('knn e ease conferem: refeitos só com o treino sorteado',
                lambda: _perto(sorteio['knn'], ${noSorteio.knn}, 0.002) and _perto(sorteio['ease'], ${noSorteio.ease}, 0.002))
      `,
    },
    {
      titulo: 'Livros que ninguém comprou ainda',
      enunciado: html`
        <p>
          De volta ao corte no tempo. O EASE sabe pouco de um livro recém-lançado e nada de um que ninguém comprou. O gênero,
          porém, se conhece desde o primeiro dia. Cruze o gosto do cliente com o que está vendendo agora. A matriz
          <code>G</code>, livros × 8, tem 1 no gênero de cada livro. Crie:
        </p>
        <ul>
          <li>
            <strong><code>afin</code></strong>: um array clientes × 8, com a fração das compras de treino do cliente em
            cada gênero. Quem não comprou nada fica com zeros;
          </li>
          <li>
            <strong><code>notas_cont</code></strong>: clientes × livros, a afinidade do cliente com o gênero do livro vezes
            (<code>vendas30</code> do livro + 1);
          </li>
          <li><strong><code>res_cont</code></strong>: o resultado de <code>avalia</code>.</li>
        </ul>
        <p>
          O "+ 1" dá um escore a quem ainda não vendeu. É um escore pequeno: os ${ineditos.livros} livros sem comprador não
          chegam a nenhuma lista, e o ganho vem dos lançamentos que já começaram a vender. Para ir mais longe, depois de
          verificar, troque o 1 desses livros por uma estimativa de vendas, como faz o artigo.
        </p>
      `,
      ...continuar(
        py`
          genero = catalogo['genero'].to_numpy()
          G = np.eye(8)[genero]
          vendas30 = matriz(tr[tr['dia'] >= 270]).sum(axis=0)
        `,
        py`
          por_genero = Xtr @ G
          afin = por_genero / np.maximum(por_genero.sum(axis=1, keepdims=True), 1)
          notas_cont = afin[:, genero] * (vendas30 + 1)
          res_cont = avalia(notas_cont, Xtr, Xte)
          print('gênero × vendas do mês:', fmt(res_cont))
        `,
      ),
      dica: 'Xtr @ G conta as compras de cada cliente por gênero. Divida cada linha pelo total dela (no mínimo 1). Depois, afin[:, genero] tem uma coluna por livro.',
      verificacao: py`
        ${REF_TREINO}
        _genero = _catalogo['genero'].to_numpy()
        _afin = _X @ np.eye(8)[_genero] / np.maximum(_X.sum(axis=1, keepdims=True), 1)
        _checar('as afinidades de cada cliente com compras somam 1',
                lambda: np.allclose(np.asarray(afin)[_X.sum(axis=1) > 0].sum(axis=1), 1))
        _checar('o modelo de conteúdo supera a vitrine do mês', lambda: res_cont[0] > ${noTempo.mes.recall})
        _checar('nesta livraria, supera também o EASE', lambda: res_cont[0] > ${noTempo.ease.recall})
        _checar('afin confere: é a fração das compras de treino em cada gênero', lambda: np.allclose(afin, _afin))
        _checar('notas_cont confere: é a afinidade com o gênero vezes (vendas30 + 1)',
                lambda: np.allclose(notas_cont, _afin[:, _genero] * (_vendas30 + 1)))
        ${conferirResultado('res_cont', noTempo.conteudo)}
      `,
    },
    {
      titulo: 'O híbrido, com o peso escolhido sem espiar',
      enunciado: html`
        <p>
          O EASE conhece o gosto do cliente. O modelo de conteúdo sabe o que está saindo agora. Some os dois, depois de pôr
          os escores de cada cliente na mesma escala:
        </p>
        <div class="formula">híbrido = (1 − w) × padroniza(EASE)<br>+ w × padroniza(conteúdo)</div>
        <p>
          Escolher w no teste seria espiar. Volte 30 dias: <code>modelos_ate(270)</code> treina os dois modelos com o que
          veio antes do dia 270 e separa os dias 270 a 300 para a validação. Crie:
        </p>
        <ul>
          <li>
            <strong><code>val_w</code></strong>: um dicionário que leva cada w de <code>PESOS</code> ao recall@10 do
            híbrido na validação;
          </li>
          <li><strong><code>w_escolhido</code></strong>: o peso de maior recall ali. No empate, o primeiro;</li>
          <li>
            <strong><code>res_hib</code></strong>: o resultado de <code>avalia</code>, com <code>Xtr</code> e
            <code>Xte</code>, para o híbrido de <code>notas_ease</code> e <code>notas_cont</code> com esse peso;
          </li>
          <li>
            <strong><code>melhor_w_teste</code></strong>: o peso que teria dado o maior recall no teste. Serve só para
            comparar: a escolha já foi feita.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          def padroniza(S):
              return (S - S.mean(axis=1, keepdims=True)) / (S.std(axis=1, keepdims=True) + 1e-9)

          def modelos_ate(dia):
              """Devolve (matriz de treino, matriz de validação, escores do EASE, escores de conteúdo)."""
              antes = compras[compras['dia'] < dia]
              depois = compras[(compras['dia'] >= dia) & (compras['dia'] < dia + 30)]
              X = matriz(antes)
              vendas = matriz(antes[antes['dia'] >= dia - 30]).sum(axis=0)
              afinidade = X @ G / np.maximum(X.sum(axis=1, keepdims=True), 1)
              return X, matriz(depois), X @ ease(X, 200), afinidade[:, genero] * (vendas + 1)

          PESOS = [0.2, 0.4, 0.6, 0.8]
        `,
        py`
          def avalia_pesos(X, X_futuro, colaborativo, conteudo):
              a, b = padroniza(colaborativo), padroniza(conteudo)
              return {w: avalia((1 - w) * a + w * b, X, X_futuro) for w in PESOS}

          val_w = {w: res[0] for w, res in avalia_pesos(*modelos_ate(270)).items()}
          w_escolhido = max(PESOS, key=val_w.get)

          no_teste = avalia_pesos(Xtr, Xte, notas_ease, notas_cont)
          res_hib = no_teste[w_escolhido]
          melhor_w_teste = max(PESOS, key=lambda w: no_teste[w][0])
          print('validação:', {w: round(float(r), 3) for w, r in val_w.items()}, '| escolhido', w_escolhido)
          print('híbrido no teste:', fmt(res_hib), '| melhor w no teste seria', melhor_w_teste)
        `,
      ),
      dica: 'Chame modelos_ate(270) uma vez só, fora do laço, e avalie cada mistura com as duas matrizes que ela devolve. max(PESOS, key=val_w.get) dá o primeiro peso de maior recall.',
      verificacao: py`
        ${REF}
        _checar('val_w tem os quatro pesos de PESOS', lambda: set(dict(val_w)) == set(PESOS))
        _checar('o híbrido supera o conteúdo, o EASE e a vitrine do mês',
                lambda: res_hib[0] > ${Math.max(noTempo.conteudo.recall, noTempo.ease.recall, noTempo.mes.recall)})
        _checar('o peso escolhido fica a no máximo 0,2 do melhor peso do teste',
                lambda: abs(w_escolhido - melhor_w_teste) <= 0.2 + 1e-9)
        _checar('val_w confere: treino até o dia 270, recall nos dias 270 a 300, e w no modelo de conteúdo',
                lambda: np.allclose([val_w[w] for w in PESOS], [${validacao.join(', ')}], atol=0.002))
        _checar('w_escolhido e melhor_w_teste conferem: o melhor peso da validação e o do teste',
                lambda: _perto(w_escolhido, ${peso.escolhido}) and _perto(melhor_w_teste, ${peso.melhorNoTeste}))
        ${conferirResultado('res_hib', noTempo.hibrido)}
      `,
    },
    {
      titulo: 'O placar e o que ele não mede',
      enunciado: html`
        <p>A livraria quer uma tabela e uma frase. Com os resultados do teste no tempo, crie:</p>
        <ul>
          <li>
            <strong><code>placar</code></strong>: um dicionário que leva o nome de cada modelo ao par (recall@10,
            cobertura), sem arredondar. Os nomes são <code>'mais vendidos do mês'</code>, <code>'item-kNN'</code>,
            <code>'EASE'</code>, <code>'conteúdo'</code> e <code>'híbrido'</code>;
          </li>
          <li>
            <strong><code>ganho_hib</code></strong>: o recall do híbrido dividido pelo dos mais vendidos do mês, menos 1.
          </li>
        </ul>
        <p>
          Cuidado com a frase. O placar mede quem adivinha melhor o que os clientes comprariam de qualquer jeito, e não quem
          faz a loja vender mais. O recall offline é um filtro: ele diz que o híbrido merece um teste A/B contra a vitrine.
          Quem decide são as vendas nesse teste.
        </p>
      `,
      ...continuar(
        py`
          placar = {}
        `,
        py`
          for nome, res in [('mais vendidos do mês', res_pop30), ('item-kNN', res_knn), ('EASE', res_ease),
                            ('conteúdo', res_cont), ('híbrido', res_hib)]:
              placar[nome] = (res[0], res[2])
          ganho_hib = res_hib[0] / res_pop30[0] - 1

          for nome in sorted(placar, key=placar.get):
              recall, cobertura = placar[nome]
              print(f'{nome:>22}: recall@10 {recall:.3f}; cobertura {cobertura:.1%}')
          print(f'o híbrido acerta {ganho_hib:.0%} mais que a vitrine de mais vendidos')
        `,
      ),
      dica: 'Cada res_… é um trio (recall, NDCG, cobertura). O par do placar é (res[0], res[2]).',
      verificacao: py`
        ${REF}
        _resultados = {${(
          [
            ['mais vendidos do mês', 'mes'],
            ['item-kNN', 'knn'],
            ['EASE', 'ease'],
            ['conteúdo', 'conteudo'],
            ['híbrido', 'hibrido'],
          ] as const
        )
          .map(([nome, m]) => `'${nome}': (${noTempo[m].recall}, ${noTempo[m].cobertura})`)
          .join(', ')}}
        _checar('placar tem cinco modelos', lambda: len(placar) == 5)
        _checar('ganho_hib compara o recall do híbrido com o dos mais vendidos do mês',
                lambda: _perto(ganho_hib, ${medidas.ganhoDoHibrido}, 0.04))
        _checar('o ganho passa de 25%', lambda: ganho_hib > 0.25)
        _checar('placar confere: cada nome leva ao par (recall@10, cobertura) do seu modelo',
                lambda: all(_perto(placar[nome][0], recall, 0.003) and _perto(placar[nome][1], cobertura, 0.02)
                            for nome, (recall, cobertura) in _resultados.items()))
      `,
    },
  ],
});
