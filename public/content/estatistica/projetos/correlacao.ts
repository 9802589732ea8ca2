/*
 * Defines a guided correlation project in eight stages, each pairing a Portuguese statement with
 * starter Python, a solution, a hint and checks. The Python setup simulates 3,000 candidates from
 * a fixed seed, with the test score, experience and unit effect feeding performance while training
 * hours follow experience alone. The first stage builds the data frame and the hand-written
 * Pearson function, and later solutions call that function instead of redefining it. The exported
 * measurements restate, in rounded form, results that the stages compute, so the simulation, the
 * expected values in the checks and these constants have to change together.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Candidatos a técnico de campo, com o que a vida real nunca mostra: o desempenho também de quem não entrou. */
const SETUP = py`
  import numpy as np
  import pandas as pd
  from scipy import stats


  def gerar_candidatos(semente=1, n=3000):
      sorteio = np.random.RandomState(semente)
      experiencia = sorteio.gamma(2.0, 3.0, n).clip(0, 30)
      nota = (50 + 12 * sorteio.normal(size=n) + 0.8 * experiencia).clip(0, 100)

      # Uma unidade melhor que as outras puxa para cima a nota e o desempenho de todos os seus candidatos.
      unidade = sorteio.randint(30, size=n)
      efeito = sorteio.normal(size=30)[unidade]
      nota = (nota + 6 * efeito).clip(0, 100)

      # O treinamento acompanha a experiência e não entra na conta do desempenho.
      treinamento = (10 + 2 * experiencia + sorteio.normal(0, 6, n)).clip(0)
      desempenho = 60 + 0.35 * (nota - 50) + 1.2 * experiencia + 4 * efeito + sorteio.normal(0, 9, n)
      return pd.DataFrame({
          'unidade': [f'U{u:02d}' for u in unidade],
          'experiencia_anos': experiencia.round(1),
          'nota_teste': nota.round(1),
          'treinamento_h': treinamento.round(1),
          'desempenho': desempenho.round(1),
          'contratado': (nota >= 65).astype(int),
      })
`;

/** O que as etapas medem, com as casas que o artigo cita. */
export const medidas = {
  r: { todos: 0.581, contratados: 0.328, unidades: 0.96, treinamento: 0.425, semExperiencia: -0.002 },
  desvioDaNota: { todos: 13.4, contratados: 6.5 },
  /** Entre que valores ficam 95% dos r de amostras de 25 candidatos. */
  comVinteECinco: [0.27, 0.79],
  naCurva: { pearson: 0.83, spearman: 0.97, kendall: 0.883 },
  pontoExtremo: { sem: -0.21, com: 0.662 },
  acaso: { significativos: 4, maiorR: 0.42 },
  vif: { anos: 681, meses: 669, soma: 36, treinamento: 3 },
} as const;

/**
 * Keep the stage order: later solutions read `df`, `pearson` and `r_todos` from the first stage.
 * Adding, removing or reordering a random draw in the setup shifts every later draw from that
 * generator, moving expected values such as 0.3371 for `r2_todos`. The last stage hard-codes 3000
 * noise values, so its length must match `n`. Fisher's interval likewise fixes 25: ep = 1 ÷ √22 ≈
 * 0.213, giving about ±0.418 around atanh(r) ≈ 0.729, and tanh turns those limits into 0.301 and
 * 0.817. A VIF of 681 means R² ≈ 0.9985, so tiny changes in the noise move it a lot.
 */
export default montarProjeto({
  prefixo: 'pco',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Pearson à mão',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma empresa de manutenção aplica um teste aos candidatos a técnico de campo e
          contrata quem tira 65 ou mais. A nota prevê o desempenho no primeiro ano? Os dados são simulados e mostram o
          que nenhuma empresa vê: o desempenho de todos os 3.000 candidatos, até dos que não foram contratados. Assim dá
          para conferir cada conclusão com a verdade.
        </p>
        <p>
          <strong>Esta etapa:</strong> meça a relação entre <code>nota_teste</code> e <code>desempenho</code> em
          <code>df</code>, que o esqueleto já cria. Escreva <strong><code>pearson(x, y)</code></strong> pela fórmula,
          para listas e para colunas:
        </p>
        <div class="formula">r = Σ(x − x̄)(y − ȳ) ÷<br />√[Σ(x − x̄)² × Σ(y − ȳ)²]</div>
        <p>Depois, crie:</p>
        <ul>
          <li><strong><code>r_todos</code></strong>: o r entre a nota e o desempenho de todos os candidatos;</li>
          <li>
            <strong><code>r2_todos</code></strong>: a fração da variação do desempenho que uma reta na nota explica.
          </li>
        </ul>
      `,
      esqueleto: py`
        df = gerar_candidatos()
        print(df.head())

        def pearson(x, y):
            pass
      `,
      dica: 'Comece com np.asarray(x, dtype=float), que aceita listas e colunas. A fração explicada por uma reta é o quadrado do r.',
      codigo: py`
        df = gerar_candidatos()
        print(df.head())

        def pearson(x, y):
            x = np.asarray(x, dtype=float)
            y = np.asarray(y, dtype=float)
            dx = x - x.mean()
            dy = y - y.mean()
            return (dx * dy).sum() / np.sqrt((dx ** 2).sum() * (dy ** 2).sum())

        r_todos = pearson(df['nota_teste'], df['desempenho'])
        r2_todos = r_todos ** 2
        print(f'r = {r_todos:.3f}; a nota explica {r2_todos:.0%} da variação do desempenho')
      `,
      verificacao: py`
        ${REF}
        _checar('pearson bate com o numpy',
                lambda: _perto(pearson(df['nota_teste'], df['desempenho']),
                               np.corrcoef(df['nota_teste'], df['desempenho'])[0, 1], 1e-12))
        _checar('pearson de uma reta perfeita é 1', lambda: _perto(pearson([1, 2, 3], [2, 4, 6]), 1))
        _checar('a nota tem correlação entre 0,5 e 0,7 com o desempenho', lambda: 0.5 < r_todos < 0.7)
        _checar('r2_todos confere', lambda: np.isclose(r2_todos, 0.3371, atol=0.005))
      `,
    },
    {
      titulo: 'Só os contratados',
      enunciado: html`
        <p>
          Na vida real, a empresa só conhece o desempenho de quem contratou. Um gerente olha esses dados, encontra um r
          baixo e propõe abandonar o teste. Ele tem razão?
        </p>
        <p>O esqueleto separa os contratados em <code>contr</code>. Crie:</p>
        <ul>
          <li>
            <strong><code>r_contratados</code></strong>: o r entre <code>nota_teste</code> e <code>desempenho</code> só
            neles;
          </li>
          <li>
            <strong><code>dp_nota</code></strong>: um dicionário com o desvio padrão amostral de
            <code>nota_teste</code>, com as chaves <code>'todos'</code> e <code>'contratados'</code>.
          </li>
        </ul>
        <p>O teste é o mesmo, e as pessoas também. O que mudou foi quanto a nota varia.</p>
      `,
      ...continuar(
        py`
          contr = df[df['contratado'] == 1]
        `,
        py`
          r_contratados = pearson(contr['nota_teste'], contr['desempenho'])
          dp_nota = {'todos': df['nota_teste'].std(), 'contratados': contr['nota_teste'].std()}
          print(f'{len(contr)} contratados; r = {r_contratados:.3f} (todos: {r_todos:.3f})')
          print(f"desvio da nota: todos {dp_nota['todos']:.1f}; contratados {dp_nota['contratados']:.1f}")
        `,
      ),
      dica: 'O .std() de uma coluna do pandas já é o amostral.',
      verificacao: py`
        ${REF}
        _r_todos = gerar_candidatos()[['nota_teste', 'desempenho']].corr().iloc[0, 1]
        _checar('a faixa da nota fica menos da metade', lambda: dp_nota['contratados'] < 0.5 * dp_nota['todos'])
        _checar('a correlação entre contratados cai mais de 40%', lambda: r_contratados < 0.6 * _r_todos)
        _checar('r_contratados e dp_nota conferem',
                lambda: np.allclose([r_contratados, dp_nota['todos'], dp_nota['contratados']],
                                    [0.328, 13.4, 6.47], rtol=0.02))
      `,
    },
    {
      titulo: 'Quanto o r balança',
      enunciado: html`
        <p>
          Uma empresa menor teria 25 candidatos, e não 3.000. Que r ela acharia? Sorteie 25 muitas vezes e veja. Crie:
        </p>
        <ul>
          <li>
            <strong><code>rs</code></strong>: uma lista com o r entre a nota e o desempenho em 2.000 amostras. Cada
            amostra é <code>df.sample(25, random_state=rr.randint(10**9))</code>;
          </li>
          <li>
            <strong><code>faixa_95</code></strong>: os percentis 2,5 e 97,5 de <code>rs</code>, com
            <code>np.percentile</code>.
          </li>
        </ul>
        <p>
          Quem tem uma amostra só não pode sortear outras. A transformação de Fisher calcula o intervalo de 95% com ela.
          O esqueleto traz essa amostra em <code>s25</code>. Crie:
        </p>
        <ul>
          <li><strong><code>r25</code></strong>: o r dela;</li>
          <li><strong><code>ic_fisher</code></strong>: os dois limites do intervalo.</li>
        </ul>
        <div class="formula">z = atanh(r)<br />ep = 1 ÷ √(n − 3)<br />limites = tanh(z ± 1,96 × ep)</div>
      `,
      ...continuar(
        py`
          rr = np.random.RandomState(0)
          s25 = df.sample(25, random_state=3)
        `,
        py`
          rs = []
          for _ in range(2000):
              s = df.sample(25, random_state=rr.randint(10**9))
              rs.append(pearson(s['nota_teste'], s['desempenho']))
          faixa_95 = np.percentile(rs, [2.5, 97.5])

          r25 = pearson(s25['nota_teste'], s25['desempenho'])
          z = np.arctanh(r25)
          ep = 1 / np.sqrt(25 - 3)
          ic_fisher = np.tanh([z - 1.96 * ep, z + 1.96 * ep])
          print(f'com 25 candidatos, 95% dos r ficam entre {faixa_95[0]:.2f} e {faixa_95[1]:.2f} '
                f'(verdade: {r_todos:.2f})')
          print(f'uma amostra: r = {r25:.2f}, intervalo de Fisher de {ic_fisher[0]:.2f} a {ic_fisher[1]:.2f}')
        `,
      ),
      dica: 'No numpy, atanh se chama np.arctanh. E np.tanh aceita uma lista: dá os dois limites de uma vez.',
      verificacao: py`
        ${REF}
        _largura = lambda limites: np.diff(list(limites))[0]
        _checar('são 2000 amostras', lambda: len(rs) == 2000)
        _checar('com 25 dados, a faixa passa de 0,4 de largura', lambda: _largura(faixa_95) > 0.4)
        _checar('o intervalo de Fisher contém o r da amostra e tem largura parecida',
                lambda: ic_fisher[0] < r25 < ic_fisher[1]
                and abs(_largura(ic_fisher) - _largura(faixa_95)) < 0.15)
        _checar('ic_fisher e faixa_95 conferem',
                lambda: np.allclose(ic_fisher, [0.3013, 0.8166], atol=0.006)
                and _largura(faixa_95) > 0.49)
      `,
    },
    {
      titulo: 'Médias de unidade',
      enunciado: html`
        <p>
          A empresa tem 30 unidades. Um gerente calculou a nota média e o desempenho médio de cada uma, correlacionou as
          duas médias e se impressionou: o teste quase adivinha o desempenho. Refaça a conta dele:
        </p>
        <ul>
          <li>
            <strong><code>medias</code></strong>: a média de <code>nota_teste</code> e a de <code>desempenho</code> em
            cada <code>unidade</code>;
          </li>
          <li><strong><code>r_unidades</code></strong>: o r entre as duas colunas de médias.</li>
        </ul>
        <p>
          Esta é uma <strong>correlação ecológica</strong>: ela mede o que distingue as unidades, e não as pessoas. Pode
          ser muito maior que a das pessoas, e pode até ter o sinal contrário.
        </p>
      `,
      esqueleto: '',
      dica: "df.groupby('unidade')[['nota_teste', 'desempenho']] separa as duas colunas por unidade. Falta a média.",
      codigo: py`
        medias = df.groupby('unidade')[['nota_teste', 'desempenho']].mean()
        r_unidades = pearson(medias['nota_teste'], medias['desempenho'])
        print(f'r entre as médias das 30 unidades: {r_unidades:.3f}; entre pessoas: {r_todos:.3f}')
      `,
      verificacao: py`
        ${REF}
        _checar('são 30 unidades', lambda: 30 in pd.DataFrame(medias).shape)
        _checar('as médias correlacionam acima de 0,9', lambda: r_unidades > 0.9)
        _checar('r_unidades confere', lambda: np.isclose(r_unidades, 0.9605, atol=0.005))
      `,
    },
    {
      titulo: 'O treinamento funciona?',
      enunciado: html`
        <p>
          Quem fez mais horas de treinamento tem desempenho melhor. Antes de comprar mais cursos, repare: os mais
          experientes também treinaram mais. O mérito pode ser todo da experiência.
        </p>
        <p>
          A <strong>correlação parcial</strong> mede a relação entre x e y depois de tirar de cada um o que z explica.
          Escreva <strong><code>parcial(x, y, z)</code></strong> com os três r:
        </p>
        <div class="formula">
          r<sub>xy·z</sub> = (r<sub>xy</sub> − r<sub>xz</sub> × r<sub>yz</sub>) ÷<br />√[(1 − r<sub>xz</sub>²) × (1 −
          r<sub>yz</sub>²)]
        </div>
        <p>Depois, crie:</p>
        <ul>
          <li><strong><code>r_trein</code></strong>: o r entre <code>treinamento_h</code> e <code>desempenho</code>;</li>
          <li>
            <strong><code>r_parcial</code></strong>: a correlação parcial das duas, com <code>experiencia_anos</code> no
            lugar de z.
          </li>
        </ul>
        <p>Nesta simulação, o treinamento não tem efeito nenhum. Qual dos dois números conta isso?</p>
      `,
      esqueleto: py`
        def parcial(x, y, z):
            pass
      `,
      dica: 'Chame pearson três vezes, uma para cada par, e ponha os resultados na fórmula.',
      codigo: py`
        def parcial(x, y, z):
            r_xy = pearson(x, y)
            r_xz = pearson(x, z)
            r_yz = pearson(y, z)
            return (r_xy - r_xz * r_yz) / np.sqrt((1 - r_xz ** 2) * (1 - r_yz ** 2))

        r_trein = pearson(df['treinamento_h'], df['desempenho'])
        r_parcial = parcial(df['treinamento_h'], df['desempenho'], df['experiencia_anos'])
        print(f'treinamento × desempenho: r = {r_trein:.3f}; controlando a experiência: {r_parcial:.3f}')
      `,
      verificacao: py`
        ${REF}
        _candidatos = gerar_candidatos()

        def _residuo(coluna):
            anos = _candidatos['experiencia_anos']
            return _candidatos[coluna] - np.polyval(np.polyfit(anos, _candidatos[coluna], 1), anos)

        _checar('a correlação simples parece forte', lambda: r_trein > 0.3)
        _checar('a parcial praticamente some', lambda: abs(r_parcial) < 0.05)
        _checar('a parcial bate com a correlação dos resíduos de regressões em z',
                lambda: _perto(r_parcial, _residuo('treinamento_h').corr(_residuo('desempenho')), 1e-9))
        _checar('r_trein confere', lambda: np.isclose(r_trein, 0.4252, atol=0.005))
      `,
    },
    {
      titulo: 'Pearson, Spearman e Kendall',
      enunciado: html`
        <p>
          Pearson mede retas. Há duas correlações que só olham a ordem dos valores, e por isso medem qualquer relação
          que só sobe ou só desce. <strong>Spearman</strong> é o Pearson das posições. <strong>Kendall</strong> é a
          fração dos pares de pontos na mesma ordem menos a dos pares invertidos.
        </p>
        <p>
          O esqueleto traz <code>tres(x, y)</code>, que devolve as três, nesta ordem. Traz também os dados:
          <code>xm</code> e <code>ym</code> seguem uma curva exponencial; <code>xo</code> e <code>yo</code> não têm
          relação nenhuma; <code>xo2</code> e <code>yo2</code> são os mesmos 30 pontos com mais um, bem longe, em (8,
          8). Crie:
        </p>
        <ul>
          <li><strong><code>monotona</code></strong>: as três correlações na curva, na tupla que <code>tres</code> devolve;</li>
          <li><strong><code>com_outlier</code></strong>: a mesma tupla, com o ponto extremo;</li>
          <li><strong><code>sem_outlier</code></strong>: só o Pearson, sem ele.</li>
        </ul>
      `,
      ...continuar(
        py`
          ro = np.random.RandomState(4)
          xm = ro.uniform(size=200)
          ym = np.exp(6 * xm) + ro.normal(0, 5, 200)
          xo = ro.normal(size=30)
          yo = ro.normal(size=30)
          xo2 = np.append(xo, 8.0)
          yo2 = np.append(yo, 8.0)

          def tres(x, y):
              return stats.pearsonr(x, y)[0], stats.spearmanr(x, y)[0], stats.kendalltau(x, y)[0]
        `,
        py`
          monotona = tres(xm, ym)
          com_outlier = tres(xo2, yo2)
          sem_outlier = pearson(xo, yo)
          print('curva exponencial: Pearson {:.3f}, Spearman {:.3f}, Kendall {:.3f}'.format(*monotona))
          print('com um ponto extremo: Pearson {:.3f}, Spearman {:.3f}, Kendall {:.3f}'.format(*com_outlier),
                f'| Pearson sem ele: {sem_outlier:.3f}')
        `,
      ),
      dica: 'tres devolve uma tupla, e monotona e com_outlier são as próprias tuplas. Para sem_outlier, a sua função pearson basta.',
      verificacao: py`
        ${REF}
        from scipy import stats as _stats
        _checar('monotona e com_outlier têm as três correlações, na tupla que tres devolve',
                lambda: np.shape(monotona) == np.shape(com_outlier) == (3,))
        _checar('na curva, Spearman passa Pearson', lambda: monotona[1] > monotona[0])
        _checar('o ponto extremo puxa o Pearson para cima', lambda: com_outlier[0] > sem_outlier + 0.3)
        _checar('e mexe bem menos no Spearman',
                lambda: abs(com_outlier[1] - _stats.spearmanr(xo, yo)[0]) < abs(com_outlier[0] - sem_outlier))
        _checar('monotona, com_outlier e sem_outlier conferem',
                lambda: np.allclose([monotona[0], com_outlier[0], sem_outlier],
                                    [0.8296, 0.6619, -0.2113], atol=0.005))
      `,
    },
    {
      titulo: 'Sessenta indicadores',
      enunciado: html`
        <p>
          Um analista cruzou 60 indicadores com o desempenho de 40 técnicos, à procura do que explica um bom técnico, e
          voltou animado com alguns achados. Só que aqui todos os indicadores são puro ruído. Quantos "achados" o acaso
          produz?
        </p>
        <p>
          O desempenho está em <code>alvo</code>, e cada coluna de <code>indicadores</code> é um indicador.
          <code>stats.pearsonr(a, b)</code> devolve o r e o p-valor: a chance de um r desse tamanho, ou maior, entre
          dois ruídos. Crie:
        </p>
        <ul>
          <li><strong><code>p_vals</code></strong>: um array com os 60 p-valores;</li>
          <li><strong><code>n_signif</code></strong>: quantos ficam abaixo de 0,05;</li>
          <li>
            <strong><code>n_bonf</code></strong>: quantos continuam abaixo de 0,05 depois de multiplicados por 60. É a
            correção de Bonferroni;
          </li>
          <li><strong><code>maior_r</code></strong>: o maior |r|.</li>
        </ul>
      `,
      ...continuar(
        py`
          rp = np.random.RandomState(0)
          alvo = rp.normal(size=40)
          indicadores = rp.normal(size=(40, 60))
        `,
        py`
          res = [stats.pearsonr(indicadores[:, k], alvo) for k in range(60)]
          p_vals = np.array([p for _, p in res])
          n_signif = int((p_vals < 0.05).sum())
          n_bonf = int((p_vals * 60 < 0.05).sum())
          maior_r = max(abs(r) for r, _ in res)
          print(f'{n_signif} indicadores "significativos" a 5%; {n_bonf} com Bonferroni; maior |r| = {maior_r:.2f}')
        `,
      ),
      dica: 'A coluna k é indicadores[:, k]. Guarde os 60 resultados numa lista: cada um se desmonta em r, p.',
      verificacao: py`
        ${REF}
        _checar('são 60 p-valores', lambda: len(p_vals) == 60)
        _checar('o acaso produz alguns "significativos"', lambda: n_signif >= 2)
        _checar('nenhum sobrevive à correção', lambda: n_bonf == 0)
        _checar('o maior |r| passa de 0,35', lambda: maior_r > 0.35)
        _checar('p_vals, n_signif e maior_r conferem',
                lambda: np.allclose([min(p_vals), n_signif, maior_r], [0.006478, 4, 0.4234], atol=0.005))
      `,
    },
    {
      titulo: 'Features que repetem a mesma coisa',
      enunciado: html`
        <p>
          Para terminar, a empresa quer um modelo que preveja o desempenho. Alguém juntou às três colunas numéricas do
          esqueleto duas novas: a experiência em meses, com um pequeno erro de registro, e a soma nota + 2 ×
          experiência, com outro. Quanto elas repetem o que já se sabia?
        </p>
        <p>
          O <strong>VIF</strong> de uma coluna responde. Ajuste uma regressão linear dela nas outras quatro e pegue o
          R²:
        </p>
        <div class="formula">VIF = 1 ÷ (1 − R²)</div>
        <p>Crie:</p>
        <ul>
          <li><strong><code>corr_mat</code></strong>: a matriz de correlação das cinco colunas de <code>X</code>;</li>
          <li><strong><code>vif</code></strong>: um dicionário que leva o nome de cada coluna ao VIF dela;</li>
          <li>
            <strong><code>redundantes</code></strong>: a lista das colunas com VIF maior que 10, na ordem de
            <code>X</code>.
          </li>
        </ul>
        <p>
          Um VIF alto acusa a repetição, e não a coluna. Por isso a nota do teste também aparece na lista: sem as duas
          colunas novas, o VIF dela volta a ficar perto de 1.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LinearRegression

          rv = np.random.RandomState(5)
          X = df[['nota_teste', 'experiencia_anos', 'treinamento_h']].copy()
          X['meses_experiencia'] = df['experiencia_anos'] * 12 + rv.normal(0, 2, 3000)
          X['nota_x_exp'] = df['nota_teste'] + 2 * df['experiencia_anos'] + rv.normal(0, 3, 3000)
        `,
        py`
          corr_mat = X.corr()
          vif = {}
          for coluna in X:
              outras = X.drop(columns=coluna)
              r2 = LinearRegression().fit(outras, X[coluna]).score(outras, X[coluna])
              vif[coluna] = 1 / (1 - r2)
          redundantes = [coluna for coluna in X if vif[coluna] > 10]
          print(corr_mat.round(2).to_string())
          print({coluna: round(v, 1) for coluna, v in vif.items()}, '| redundantes:', redundantes)
        `,
      ),
      dica: 'As outras quatro são X.drop(columns=coluna). O .score(...) do modelo ajustado devolve o R².',
      verificacao: py`
        ${REF}
        _checar('a matriz é 5 por 5', lambda: corr_mat.shape == (5, 5))
        _checar('meses e anos de experiência são redundantes',
                lambda: 'experiencia_anos' in redundantes and 'meses_experiencia' in redundantes)
        _checar('o treinamento não é redundante', lambda: 'treinamento_h' not in redundantes)
        _checar('vif e redundantes conferem',
                lambda: np.allclose([vif['experiencia_anos'], vif['treinamento_h']], [681, 3], rtol=0.02)
                and list(redundantes) == ['nota_teste', 'experiencia_anos', 'meses_experiencia', 'nota_x_exp'])
      `,
    },
  ],
});
