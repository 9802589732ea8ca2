/*
 * Builds an eight-stage exercise on survival analysis over simulated subscribers, where a row's
 * tempo is the smaller of the months until cancelling and the months since joining.
 * verdade_sobrevivencia draws from the same _tempos without that cut, which gives the stages a
 * true value to compare with. _tempos divides its coefficients by the Weibull shape 0.8 because
 * risk varies with scale to the power −0.8, so premium comes out at e^−0.693, about half. The
 * local REF extends the imported one with _algum_tipo, which retries a check with Series, arrays
 * and lists, swallows exceptions and passes if one type works.
 */
import { continuar, montarProjeto, REF as PERTO } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Assinantes simulados: como a permanência verdadeira é conhecida, dá para medir o erro de cada método. */
const SETUP = py`
  import numpy as np
  import pandas as pd
  from scipy import stats


  # Quantos meses cada cliente fica até cancelar. O premium tem metade do risco do básico (e^-0,693),
  # e cada 10 anos de idade a mais multiplicam o risco por 1,28 (e^0,25).
  def _tempos(r, n, premium, idade_z):
      escala = 14.0 * np.exp(0.693 * premium / 0.8 - 0.25 * idade_z / 0.8)
      return escala * r.weibull(0.8, n)


  def gerar_assinantes(semente=0, n=3000):
      r = np.random.RandomState(semente)
      premium = (r.uniform(size=n) < 0.35).astype(int)
      idade = r.normal(38, 10, n).round().clip(18, 75)
      ate_cancelar = _tempos(r, n, premium, (idade - 38) / 10)
      desde_a_entrada = r.uniform(0, 24, n)
      return pd.DataFrame({'premium': premium, 'idade': idade,
                           'tempo': np.minimum(ate_cancelar, desde_a_entrada).round(2),
                           'cancelou': (ate_cancelar <= desde_a_entrada).astype(int)})


  def verdade_sobrevivencia(t, premium=None, n=400000, semente=99):
      r = np.random.RandomState(semente)
      if premium is None:
          premium = (r.uniform(size=n) < 0.35).astype(int)
      idade = r.normal(38, 10, n).round().clip(18, 75)
      return np.mean(_tempos(r, n, premium, (idade - 38) / 10) > t)


  _gerar_assinantes = gerar_assinantes
`;

/** `_algum_tipo` aceita uma função feita só para colunas, só para arrays ou só para listas: o enunciado não escolhe. */
const REF = py`
  ${PERTO}

  def _algum_tipo(confere, *colunas):
      for tipo in [pd.Series, np.array, list]:
          try:
              if confere(*map(tipo, colunas)):
                  return True
          except Exception:
              pass
      return False
`;

/** O que as etapas medem e o artigo cita. Tempos em meses; `s12` é a fração que fica mais de 12 meses. */
export const medidas = {
  censurados: 0.54,
  medianaIngenua: 3.4,
  s12: { kaplanMeier: 0.492, verdade: 0.49, descartando: 0.1, classificacao: 0.59, exponencial: 0.479 },
  mediana: 11.7,
  basico: { s12: 0.422, mediana: 9.1 },
  premium: { s12: 0.625, mediana: 23.4, emRiscoNaMediana: 16 },
  logRank: { cancelamentos: 1016, esperados: 832, qui2: 104 },
  riscoPorMes: [0.098, 0.074, 0.067, 0.054, 0.055, 0.053, 0.048, 0.042, 0.044, 0.042, 0.047, 0.041],
  /** O do mês 12 pela curva de Kaplan-Meier, 1 − S(12) ÷ S(11). */
  riscoDoMes12: 0.047,
  exponencial: { cancelamentos: 1368, meses: 22315, risco: 0.061 },
  s3: { exponencial: 0.832, kaplanMeier: 0.774 },
  razaoDeRisco: { premium: 0.53, idade: 1.31 },
  indiceC: { cox: 0.607, sorteio: 0.503 },
} as const;

/**
 * Stages run as a chain: df, km, S_em and tab are reused after stage 2, and beta from the Cox
 * stage scores the new clients in the last one. In km the risk set includes clients censored at u
 * itself: times 2, 3, 3, 5, 8, 9 with events 1, 1, 0, 1, 0, 1 have five at risk at 3, so S goes
 * 5/6, 4/6, 4/9, 0. The Cox stage needs rows sorted by descending tempo, since the running
 * logaddexp stands for the risk set only in that order. logrank skips V when n is 1 to avoid 0 ÷
 * 0.
 */
export default montarProjeto({
  prefixo: 'pso',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Quem ainda não cancelou',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um serviço de assinatura quer saber quanto tempo os clientes ficam. São 3.000, que
          entraram ao longo dos últimos 24 meses. Hoje, na data de corte, alguns já cancelaram e os outros continuam. Destes,
          só se sabe que ficam <em>pelo menos</em> o tempo que já têm: são os <strong>censurados</strong>. Os dados são
          simulados, e por isso você vai poder comparar cada método com a permanência verdadeira.
        </p>
        <p>
          <strong>Esta etapa:</strong> faça a conta errada mais comum. Na tabela <code>df</code>, <code>cancelou</code> é 1
          para quem cancelou, e <code>tempo</code> diz depois de quantos meses. Para quem continua, <code>cancelou</code> é 0,
          e <code>tempo</code> são os meses de assinatura até hoje. Crie:
        </p>
        <ul>
          <li><strong><code>frac_censurados</code></strong>: a fração dos clientes que ainda não cancelou;</li>
          <li>
            <strong><code>mediana_ingenua</code></strong>: a mediana de <code>tempo</code> só entre os que cancelaram.
          </li>
        </ul>
        <p>Para pensar: quem fica muito tempo tem a mesma chance de aparecer nessa mediana?</p>
      `,
      esqueleto: py`
        df = gerar_assinantes()
        print(df.head())
      `,
      dica: "A média de uma coluna de 0 e 1 é a fração de uns. Para escolher linhas e coluna, df.loc[df['cancelou'] == 1, 'tempo'].",
      codigo: py`
        df = gerar_assinantes()

        frac_censurados = 1 - df['cancelou'].mean()
        mediana_ingenua = df.loc[df['cancelou'] == 1, 'tempo'].median()
        print(f'{frac_censurados:.0%} dos clientes ainda não cancelaram')
        print(f'entre os que cancelaram, a mediana foi {mediana_ingenua:.1f} meses')
      `,
      verificacao: py`
        ${REF}
        _checar('mais da metade é censurada', lambda: frac_censurados > 0.5)
        _checar('a mediana ingênua fica abaixo de 5 meses', lambda: mediana_ingenua < 5)
        _checar('frac_censurados e mediana_ingenua conferem',
                lambda: np.allclose([frac_censurados, mediana_ingenua], [0.544, 3.39], rtol=0.01))
      `,
    },
    {
      titulo: 'O estimador de Kaplan-Meier',
      enunciado: html`
        <p>
          Para usar também os censurados, olhe um cancelamento de cada vez. Em cada tempo u em que alguém cancelou, n são os
          clientes <strong>em risco</strong>, com <code>tempo</code> maior ou igual a u, e d são os que cancelaram em u. Fica
          mais que t quem passa por todos os cancelamentos até t:
        </p>
        <div class="formula">S(t) = Π (1 − d<sub>u</sub> ÷ n<sub>u</sub>), para u ≤ t</div>
        <p>Crie duas funções:</p>
        <ul>
          <li>
            <strong><code>km(tempo, evento)</code></strong>: recebe os tempos e os eventos (1 ou 0) e devolve um DataFrame com
            uma linha para cada tempo em que houve cancelamento, do menor para o maior, e as colunas <code>t</code>,
            <code>risco</code> (o n), <code>eventos</code> (o d) e <code>S</code>;
          </li>
          <li>
            <strong><code>S_em(tab, x)</code></strong>: devolve o <code>S</code> da última linha com <code>t</code> ≤ x, ou 1.0
            se não há nenhuma.
          </li>
        </ul>
        <p>Depois, use-as para criar:</p>
        <ul>
          <li><strong><code>tab</code></strong>: a tabela de todos os clientes de <code>df</code>;</li>
          <li><strong><code>s12_km</code></strong>: a fração que fica mais de 12 meses;</li>
          <li>
            <strong><code>s12_real</code></strong>: a verdadeira, que é <code>verdade_sobrevivencia(12)</code>;
          </li>
          <li>
            <strong><code>mediana_km</code></strong>: o primeiro <code>t</code> com <code>S</code> ≤ 0,5.
          </li>
        </ul>
      `,
      esqueleto: py`
        def km(tempo, evento):
            pass

        def S_em(tab, x):
            pass
      `,
      dica: 'Comece a km com np.asarray nos dois argumentos. np.unique(tempo[evento == 1]) dá os tempos certos, já em ordem, e (tempo >= u).sum() conta quem está em risco.',
      codigo: py`
        def km(tempo, evento):
            tempo, evento = np.asarray(tempo), np.asarray(evento)
            S = 1.0
            linhas = []
            for u in np.unique(tempo[evento == 1]):
                n = (tempo >= u).sum()
                d = ((tempo == u) & (evento == 1)).sum()
                S *= 1 - d / n
                linhas.append((u, n, d, S))
            return pd.DataFrame(linhas, columns=['t', 'risco', 'eventos', 'S'])

        def S_em(tab, x):
            ate_x = tab.loc[tab['t'] <= x, 'S']
            return ate_x.iloc[-1] if len(ate_x) else 1.0

        tab = km(df['tempo'], df['cancelou'])
        s12_km = S_em(tab, 12)
        s12_real = verdade_sobrevivencia(12)
        mediana_km = tab.loc[tab['S'] <= 0.5, 't'].iloc[0]
        print(f'ficam mais de 12 meses: Kaplan-Meier {s12_km:.1%}; verdade {s12_real:.1%}')
        print(f'mediana de permanência: {mediana_km:.1f} meses (a ingênua dava {mediana_ingenua:.1f})')
      `,
      verificacao: py`
        ${REF}
        _seis = [2, 3, 3, 5, 8, 9], [1, 1, 0, 1, 0, 1]

        def _S_em_confere(tempo, evento):
            tabela = km(tempo, evento)
            return S_em(tabela, 1) == 1.0 and _perto(S_em(tabela, 4), 5 / 6 * 4 / 5)

        _checar('o exemplo pequeno: 5/6, 4/6, 4/6 × 2/3',
                lambda: _algum_tipo(lambda t, e: np.allclose(km(t, e)['S'].astype(float), [5 / 6, 4 / 6, 4 / 6 * 2 / 3, 0.0]), *_seis))
        _checar('S_em antes do primeiro evento é 1', lambda: _algum_tipo(_S_em_confere, *_seis))
        _checar('o Kaplan-Meier acerta a sobrevivência de 12 meses', lambda: abs(s12_km - s12_real) < 0.03)
        _checar('a mediana passa do dobro da ingênua', lambda: mediana_km > 2 * 3.39)
        _checar('mediana_km confere', lambda: np.isclose(mediana_km, 11.71, rtol=0.01))
        _checar('S_em já conta quem cancelou no próprio x',
                lambda: _algum_tipo(lambda t, e: _perto(S_em(km(t, e), 3), 5 / 6 * 4 / 5), *_seis))
      `,
    },
    {
      titulo: 'Os dois atalhos errados',
      enunciado: html`
        <p>Muita gente tenta escapar da censura por um destes atalhos. Veja quanto cada um erra:</p>
        <ul>
          <li>
            <strong>Descartar os censurados.</strong> Guarde em <strong><code>c</code></strong> só as linhas de quem cancelou,
            faça a tabela de Kaplan-Meier delas e crie <strong><code>s12_descartando</code></strong>, o S em 12 meses;
          </li>
          <li>
            <strong>Virar uma classificação:</strong> "cancelou nos primeiros 12 meses?". Quem ainda assina conta como "não",
            mesmo que tenha entrado ontem. Crie <strong><code>s12_classificacao</code></strong>: 1 menos a fração de todos os
            clientes que cancelou com <code>tempo</code> ≤ 12.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'O primeiro é S_em(km(...), 12), só com as linhas de c. No segundo, combine duas condições com & e tire a média: cada condição vai entre parênteses.',
      codigo: py`
        c = df[df['cancelou'] == 1]
        s12_descartando = S_em(km(c['tempo'], c['cancelou']), 12)
        s12_classificacao = 1 - ((df['cancelou'] == 1) & (df['tempo'] <= 12)).mean()
        print(f'S(12): descartando censurados {s12_descartando:.1%}; como classificação {s12_classificacao:.1%}; '
              f'Kaplan-Meier {s12_km:.1%}; verdade {s12_real:.1%}')
      `,
      verificacao: py`
        ${REF}
        _checar('descartar os censurados subestima muito', lambda: s12_descartando < 0.49 - 0.3)
        _checar('a classificação superestima', lambda: s12_classificacao > 0.49 + 0.05)
        _checar('s12_descartando e s12_classificacao conferem',
                lambda: np.allclose([s12_descartando, s12_classificacao], [0.1001, 0.5897], atol=0.005))
      `,
    },
    {
      titulo: 'Básico contra premium',
      enunciado: html`
        <p>
          Os clientes do plano premium ficam mais? Separe os dois planos e faça uma curva para cada um. O esqueleto traz
          <code>mediana(tab)</code>, que devolve <code>None</code> quando a curva não chega a 0,5.
        </p>
        <p>Preencha três dicionários, com a chave 0 para o básico e 1 para o premium, nesta ordem:</p>
        <ul>
          <li><strong><code>s12_plano</code></strong>: a fração que fica mais de 12 meses;</li>
          <li><strong><code>mediana_plano</code></strong>: a mediana de permanência;</li>
          <li>
            <strong><code>real_plano</code></strong>: a fração verdadeira,
            <code>verdade_sobrevivencia(12, premium=p)</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          def mediana(tab):
              abaixo = tab.loc[tab['S'] <= 0.5, 't']
              return abaixo.iloc[0] if len(abaixo) else None
        `,
        py`
          s12_plano, mediana_plano, real_plano = {}, {}, {}
          for p, plano in enumerate(['básico', 'premium']):
              g = df[df['premium'] == p]
              t = km(g['tempo'], g['cancelou'])
              s12_plano[p] = S_em(t, 12)
              mediana_plano[p] = mediana(t)
              real_plano[p] = verdade_sobrevivencia(12, premium=p)
              print(f'{plano}: S(12) = {s12_plano[p]:.1%} (verdade {real_plano[p]:.1%}); '
                    f'mediana {mediana_plano[p]} meses')
        `,
      ),
      dica: "Um laço com p = 0 e p = 1 resolve os dois. As linhas de um plano são df[df['premium'] == p].",
      verificacao: py`
        ${REF}
        _checar('o premium fica mais', lambda: s12_plano[1] > s12_plano[0] + 0.1)
        _checar('os dois perto da verdade', lambda: all(abs(s12_plano[p] - real_plano[p]) < 0.05 for p in [0, 1]))
        _checar('a mediana do premium é mais que o dobro', lambda: mediana_plano[1] > 2 * mediana_plano[0])
        _checar('mediana_plano confere',
                lambda: np.allclose([mediana_plano[0], mediana_plano[1]], [9.08, 23.44], rtol=0.01))
      `,
    },
    {
      titulo: 'O teste log-rank',
      enunciado: html`
        <p>
          A diferença entre as curvas pode ser acaso? O <strong>log-rank</strong> passa pelos tempos em que houve
          cancelamento, em qualquer dos grupos. Em cada um, há n clientes em risco, n₁ deles do grupo 1, e d cancelam. Se os
          dois grupos tivessem o mesmo risco, os cancelamentos do grupo 1 teriam esta média e esta variância:
        </p>
        <div class="formula">
          E₁ = d × n₁ ÷ n<br />V = d × (n₁ ÷ n) × (1 − n₁ ÷ n)<br />× (n − d) ÷ (n − 1)<br /><br />χ² = (Σ O₁ − Σ E₁)² ÷ Σ V
        </div>
        <p>
          O₁ são os cancelamentos que o grupo 1 teve. Quando n = 1, não some nada a V: a fração seria 0 ÷ 0. Converta as contagens com <code>float</code>: aqui os inteiros
          do numpy têm 32 bits, e o produto de quatro contagens estoura. Crie:
        </p>
        <ul>
          <li>
            <strong><code>logrank(t1, e1, t2, e2)</code></strong>: recebe os tempos e os eventos de cada grupo e devolve o par
            (χ², p-valor), com 1 grau de liberdade;
          </li>
          <li>
            <strong><code>qui2_lr</code></strong> e <strong><code>p_lr</code></strong>: o resultado do básico, que é o grupo 1,
            contra o premium.
          </li>
        </ul>
      `,
      esqueleto: py`
        b = df[df['premium'] == 0]
        p_ = df[df['premium'] == 1]

        def logrank(t1, e1, t2, e2):
            pass
      `,
      dica: 'Junte os dois grupos com np.concatenate e guarde numa máscara quem é do grupo 1. O laço é o da km, e o p-valor é stats.chi2.sf(qui2, 1).',
      codigo: py`
        b = df[df['premium'] == 0]
        p_ = df[df['premium'] == 1]

        def logrank(t1, e1, t2, e2):
            tempo = np.concatenate([t1, t2])
            evento = np.concatenate([e1, e2])
            grupo1 = np.arange(len(tempo)) < len(t1)
            O1 = E1 = V = 0
            for u in np.unique(tempo[evento == 1]):
                em_risco = tempo >= u
                cancelou = (tempo == u) & (evento == 1)
                n, d = em_risco.sum(), cancelou.sum()
                parte1 = (em_risco & grupo1).sum() / n
                O1 += (cancelou & grupo1).sum()
                E1 += d * parte1
                if n > 1:
                    V += d * parte1 * (1 - parte1) * (n - d) / (n - 1)
            qui2 = (O1 - E1) ** 2 / V
            return qui2, stats.chi2.sf(qui2, 1)

        qui2_lr, p_lr = logrank(b['tempo'], b['cancelou'], p_['tempo'], p_['cancelou'])
        print(f'log-rank: qui-quadrado {qui2_lr:.1f}, p = {p_lr:.1e}')
      `,
      verificacao: py`
        ${REF}
        _todos = _gerar_assinantes()
        _basico = _todos[_todos['premium'] == 0]
        _metades = [_basico[coluna].to_numpy()[i::2] for i in [0, 1] for coluna in ['tempo', 'cancelou']]
        _checar('um exemplo pequeno: χ² = 2,294 (o z de 1,5146 do scipy, ao quadrado)',
                lambda: _algum_tipo(lambda *grupos: _perto(logrank(*grupos)[0], 1.5146344928922038 ** 2),
                                    [1, 2, 3, 4], [1, 1, 0, 1], [2, 5, 6, 7], [1, 1, 1, 0]))
        _checar('a diferença é clara', lambda: p_lr < 1e-6)
        _checar('dois grupos sorteados do mesmo plano não diferem',
                lambda: _algum_tipo(lambda *grupos: logrank(*grupos)[1] > 0.01, *_metades))
        _checar('qui2_lr confere', lambda: np.isclose(qui2_lr, 104.2, rtol=0.01))
        _checar('quando só resta um cliente em risco, V não muda',
                lambda: _algum_tipo(lambda *grupos: _perto(logrank(*grupos)[0], 25 / 17), [1, 2], [1, 1], [3], [1]))
        _checar('com um censurado no mesmo tempo de um cancelamento, χ² = 1,720 e p = 0,190',
                lambda: _algum_tipo(lambda *grupos: np.allclose(logrank(*grupos), [1.71984, 0.18971], atol=1e-4),
                                    [1, 2, 4, 4], [1, 1, 0, 1], [2, 5, 6, 7], [1, 1, 1, 0]))
      `,
    },
    {
      titulo: 'O risco muda com o tempo',
      enunciado: html`
        <p>
          Quando os clientes mais cancelam? O <strong>risco do mês m</strong> responde: dos que ainda eram observados no começo
          do mês (<code>tempo</code> ≥ m), a fração que cancelou antes de ele acabar (<code>tempo</code> &lt; m + 1).
          É uma aproximação: quem é censurado no meio do mês entra como quem ficou, e o risco sai um pouco baixo.
        </p>
        <p>
          Compare com o modelo mais simples, o <strong>exponencial</strong>, que supõe o mesmo risco λ sempre:
        </p>
        <div class="formula">λ = cancelamentos ÷ soma dos tempos<br />S(t) = e^(−λt)</div>
        <p>Crie:</p>
        <ul>
          <li><strong><code>risco_mes</code></strong>: a lista dos riscos de m = 0 a 11;</li>
          <li>
            <strong><code>lam</code></strong>: o λ, com os tempos de todos os clientes, censurados também (<code>lambda</code> é
            palavra reservada do Python);
          </li>
          <li>
            <strong><code>s3_exp</code></strong> e <strong><code>s3_km</code></strong>: o S(3) do exponencial e o da tabela
            <code>tab</code>.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Em cada mês, divida duas contagens. Quem cancelou no mês m tem tempo >= m, tempo < m + 1 e cancelou == 1.',
      codigo: py`
        risco_mes = []
        for m in range(12):
            em_risco = df['tempo'] >= m
            no_mes = em_risco & (df['tempo'] < m + 1) & (df['cancelou'] == 1)
            risco_mes.append(no_mes.sum() / em_risco.sum())

        lam = df['cancelou'].sum() / df['tempo'].sum()
        s3_exp = np.exp(-lam * 3)
        s3_km = S_em(tab, 3)
        print('risco por mês:', [f'{h:.1%}' for h in risco_mes])
        print(f'risco constante do exponencial: {lam:.1%} ao mês; '
              f'S(3): exponencial {s3_exp:.1%}, Kaplan-Meier {s3_km:.1%}')
      `,
      verificacao: py`
        ${REF}
        _checar('12 meses', lambda: len(risco_mes) == 12)
        _checar('o risco do primeiro mês é mais que o dobro do 12º', lambda: list(risco_mes)[0] > 2 * list(risco_mes)[11])
        _checar('o exponencial subestima o cancelamento do começo', lambda: s3_exp > s3_km + 0.03)
        _checar('risco_mes, lam, s3_exp e s3_km conferem',
                lambda: np.allclose([list(risco_mes)[0], list(risco_mes)[11], lam, s3_exp, s3_km],
                                    [0.0983, 0.0408, 0.0613, 0.832, 0.774], rtol=0.02))
      `,
    },
    {
      titulo: 'O modelo de Cox',
      enunciado: html`
        <p>
          O plano e a idade agem juntos. O <strong>modelo de Cox</strong> dá a cada cliente um risco de base, que muda com o
          tempo como quiser, vezes e^(β·x). Para achar os β, ele olha cada cancelamento i e pergunta: entre todos os que estavam
          em risco naquele momento, qual era a chance de ser justamente esse cliente? O risco de base se cancela na conta. Sobra
          a <strong>log-verossimilhança parcial</strong>, uma soma sobre os cancelamentos:
        </p>
        <div class="formula">Σ [β·xᵢ − log Σ e^(β·xⱼ)]<br />j: quem estava em risco em tᵢ</div>
        <p>
          O truque para calculá-la depressa é ordenar os clientes do maior tempo para o menor. Assim, quem está em risco em cada
          cancelamento são os que vêm antes na lista, mais o próprio, e a soma de dentro vira uma soma acumulada. O esqueleto já
          traz <code>Xo</code> (premium e idade) e <code>eo</code> (cancelou) nessa ordem. Crie:
        </p>
        <ul>
          <li>
            <strong><code>menos_log_lp(beta)</code></strong>: a soma acima com o sinal trocado, porque o <code>minimize</code>
            procura mínimos;
          </li>
          <li>
            <strong><code>beta</code></strong>: os dois coeficientes que ele encontra a partir de [0, 0], com
            <code>method='BFGS'</code>;
          </li>
          <li><strong><code>hr</code></strong>: um array com as razões de risco, e^β.</li>
        </ul>
      `,
      esqueleto: py`
        from scipy.optimize import minimize

        # A idade entra em dezenas de anos, contadas a partir dos 38.
        X = np.column_stack([df['premium'], (df['idade'] - 38) / 10])
        o = np.argsort(-df['tempo'].to_numpy())
        Xo, eo = X[o], df['cancelou'].to_numpy()[o]

        def menos_log_lp(beta):
            pass
      `,
      dica: 'Com eta = Xo @ beta, np.logaddexp.accumulate(eta) dá, em cada posição, o log da soma de e^eta até ali. Some só onde eo == 1. O minimize devolve os coeficientes em .x.',
      codigo: py`
        from scipy.optimize import minimize

        # A idade entra em dezenas de anos, contadas a partir dos 38.
        X = np.column_stack([df['premium'], (df['idade'] - 38) / 10])
        o = np.argsort(-df['tempo'].to_numpy())
        Xo, eo = X[o], df['cancelou'].to_numpy()[o]

        def menos_log_lp(beta):
            eta = Xo @ beta
            log_em_risco = np.logaddexp.accumulate(eta)
            return -np.sum((eta - log_em_risco)[eo == 1])

        beta = minimize(menos_log_lp, [0, 0], method='BFGS').x
        hr = np.exp(beta)
        print(f'razão de risco do premium: {hr[0]:.2f} (o premium cancela a cada mês {1 - hr[0]:.0%} menos)')
        print(f'razão de risco de cada 10 anos a mais de idade: {hr[1]:.2f}')
      `,
      verificacao: py`
        ${REF}
        _checar('beta tem dois coeficientes', lambda: len(beta) == 2)
        _checar('o premium tem metade do risco (a verdade é 0,5)', lambda: 0.42 < hr[0] < 0.62)
        _checar('cada 10 anos de idade a mais aumenta o risco (a verdade é 1,28)', lambda: 1.15 < hr[1] < 1.45)
        _checar('beta é um mínimo',
                lambda: menos_log_lp(beta) <= min(menos_log_lp(beta + np.array([0.05, 0])),
                                                  menos_log_lp(beta - np.array([0, 0.05]))))
        _checar('menos_log_lp é a soma, com o sinal trocado',
                lambda: np.isclose(menos_log_lp(np.zeros(2)), 10103, rtol=0.01))
      `,
    },
    {
      titulo: 'O índice de concordância',
      enunciado: html`
        <p>
          O modelo serve para clientes que ele nunca viu? A acurácia não responde, porque de muitos ainda não se sabe se
          cancelam. O <strong>índice C</strong> usa só os pares <strong>comparáveis</strong>: o cliente i cancelou, e o tempo
          dele é menor que o do cliente j. Em que fração desses pares o modelo deu o risco maior a i, que cancelou primeiro?
          Riscos iguais contam meio par. Com 0,5, o modelo não é melhor que um sorteio; com 1, a ordem é perfeita.
        </p>
        <p>
          O esqueleto traz <code>novos</code>, uma safra nova de 3.000 clientes, e <code>Xn</code>, o premium e a idade deles.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>indice_c(risco, tempo, evento)</code></strong>: o índice C. São 9 milhões de pares: compare todos de
            uma vez, sem laço;
          </li>
          <li><strong><code>c_cox</code></strong>: o índice C do risco <code>Xn @ beta</code> na safra nova;</li>
          <li>
            <strong><code>c_sorteio</code></strong>: o de um risco sorteado,
            <code>np.random.RandomState(3).uniform(size=len(novos))</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        novos = gerar_assinantes(semente=1)
        Xn = np.column_stack([novos['premium'], (novos['idade'] - 38) / 10])

        def indice_c(risco, tempo, evento):
            pass
      `,
      dica: 'Com arrays, tempo[:, None] < tempo[None, :] é uma matriz: a linha i e a coluna j dizem se o tempo de i é menor que o de j. Faça o mesmo com o risco e junte as condições com &.',
      codigo: py`
        novos = gerar_assinantes(semente=1)
        Xn = np.column_stack([novos['premium'], (novos['idade'] - 38) / 10])

        def indice_c(risco, tempo, evento):
            risco, tempo, evento = np.asarray(risco), np.asarray(tempo), np.asarray(evento)
            comparavel = (tempo[:, None] < tempo[None, :]) & (evento[:, None] == 1)
            certo = comparavel & (risco[:, None] > risco[None, :])
            empate = comparavel & (risco[:, None] == risco[None, :])
            return (certo.sum() + 0.5 * empate.sum()) / comparavel.sum()

        c_cox = indice_c(Xn @ beta, novos['tempo'], novos['cancelou'])
        c_sorteio = indice_c(np.random.RandomState(3).uniform(size=len(novos)), novos['tempo'], novos['cancelou'])
        print(f'índice C na safra nova: Cox {c_cox:.3f}; risco sorteado {c_sorteio:.3f}')
      `,
      verificacao: py`
        ${REF}

        # O risco é um array, mesmo quando o tempo e o evento são colunas.
        def _indice_c_vale(esperado, risco):
            return any(_algum_tipo(lambda t, e: _perto(indice_c(tipo(risco), t, e), esperado), [1, 2, 3], [1, 1, 1])
                       for tipo in [np.array, pd.Series])

        _checar('ordem perfeita dá 1', lambda: _indice_c_vale(1, [3, 2, 1]))
        _checar('ordem invertida dá 0', lambda: _indice_c_vale(0, [1, 2, 3]))
        _checar('o sorteio fica perto de 0,5', lambda: abs(c_sorteio - 0.5) < 0.03)
        _checar('o Cox passa de 0,58', lambda: c_cox > 0.58)
        _checar('c_cox confere', lambda: np.isclose(c_cox, 0.6068, atol=0.005))
      `,
    },
  ],
});
