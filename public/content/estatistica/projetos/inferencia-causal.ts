/*
 * Builds a guided eight-step exercise in causal inference on simulated data whose true effect is
 * known, 20 per customer in the first case and 15 per store-week in the second. The setup code
 * seeds both generators, so the default tables are repeatable and the checks can compare against
 * fixed numbers. It also keeps underscore aliases of the generators, from which the checks rebuild
 * reference data even if the learner reassigns the public names. The rounded results in the
 * exported measures also appear as literals in the checks, so changing a seed, size, coefficient
 * or order of random draws means recomputing both.
 */
import { continuar, montarProjeto, REF as PERTO } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Dois casos simulados em que o efeito verdadeiro é conhecido: dá para medir o erro de cada método. */
const SETUP = py`
  import numpy as np
  import pandas as pd


  def gerar_fidelidade(semente=0, n=20000):
      r = np.random.RandomState(semente)
      engajamento = r.normal(size=n)
      # Quanto mais engajado o cliente, maior a chance de aderir.
      aderiu = (r.uniform(size=n) < 1 / (1 + np.exp(0.3 - 1.6 * engajamento))).astype(int)
      gasto = 100 + 40 * engajamento + 20 * aderiu + r.normal(0, 30, n)
      sorteado = r.uniform(size=n) < 0.3
      vip = ((gasto > 170) | ((aderiu == 1) & sorteado)).astype(int)
      return pd.DataFrame({'engajamento': engajamento.round(3), 'aderiu': aderiu,
                           'gasto': gasto.round(2), 'vip': vip})


  def gerar_painel(semente=1, lojas=60, semanas=24, paralelas=True):
      r = np.random.RandomState(semente)
      tamanho = r.normal(size=lojas)
      # As lojas maiores adotam mais.
      adotou = (tamanho + r.normal(0, 0.7, lojas) > 0.6).astype(int)
      p = pd.DataFrame({'loja': np.repeat(np.arange(lojas), semanas),
                        'semana': np.tile(np.arange(semanas), lojas),
                        'adotou': np.repeat(adotou, semanas)})
      ritmo = 3.0 if paralelas else 3.0 + 2.0 * p['adotou']
      tendencia = ritmo * p['semana'] + 30 * np.sin(p['semana'] / 3)
      efeito = 15 * p['adotou'] * (p['semana'] >= 12)
      ruido = r.normal(0, 6, len(p))
      p['vendas'] = (500 + 120 * np.repeat(tamanho, semanas) + tendencia + efeito + ruido).round(1)
      return p


  _gerar_fidelidade, _gerar_painel = gerar_fidelidade, gerar_painel
`;

/** Os clientes e a comparação ingênua refeitos à parte, para conferir o trabalho do estudante. */
const REF = py`
  ${PERTO}
  _df = _gerar_fidelidade()
  _ingenua = _df.loc[_df['aderiu'] == 1, 'gasto'].mean() - _df.loc[_df['aderiu'] == 0, 'gasto'].mean()
`;

/** O que as etapas medem e o artigo cita: reais por cliente na fidelidade, vendas por semana nas lojas. */
export const medidas = {
  ingenua: 63.74,
  difEngajamento: 1.09,
  faixas: { com2: 36.67, com5: 24.76, com20: 20.53 },
  regressao: { comEngajamento: 20.38, comVip: 12.11 },
  propensao: { extremos: 0.018, maiorPeso: 122, ipw: 18.78, aparado: 20.1 },
  lojas: { contraAsOutras: 187, antesEDepois: 30.5, did: 14.4 },
  /** O intervalo do primeiro vai de −3,7 a −0,03: Welch nas mudanças médias das 60 lojas. */
  placebo: { paralelas: -1.9, diferentes: 10.1, didDiferentes: 38.4 },
} as const;

/**
 * Order matters: steps 2 to 6 reuse df from step 1, step 4 calls efeito_regressao from step 3,
 * step 6 needs T and ps from step 5, and step 8 needs painel and dif_em_dif from step 7. The store
 * checks insert only PERTO because they need no customer reference. Both panels share a seed,
 * hence the same stores and noise, so the extra slope of 2 per week explains their gap: the
 * placebo's halves average weeks 2.5 and 8.5, adding 12 to -1.9 for 10.1, while the full cut at
 * week 12 adds 24 to 14.4 for 38.4.
 */
export default montarProjeto({
  prefixo: 'pic',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A comparação ingênua',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma loja lançou um programa de fidelidade, e cada cliente escolheu se queria
          aderir. Ninguém foi sorteado. A diretoria quer saber quanto o programa aumenta o gasto do mês. Os 20.000
          clientes são simulados, e o efeito verdadeiro é de <strong>R$&nbsp;20</strong> por cliente. Assim, você vai
          ver quanto cada método erra.
        </p>
        <p>
          <strong>Esta etapa:</strong> faça a conta que todo painel faz, quem aderiu contra quem não aderiu. A tabela
          <code>df</code> traz o <code>engajamento</code> com o aplicativo, medido antes do programa e em desvios
          padrão, se o cliente <code>aderiu</code> (1 ou 0), o <code>gasto</code> do mês e se ele hoje é
          <code>vip</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>t</code></strong> e <strong><code>c</code></strong>: as máscaras (verdadeiro ou falso para cada
            linha) de quem aderiu e de quem não aderiu;
          </li>
          <li>
            <strong><code>ingenua</code></strong>: o gasto médio de quem aderiu menos o de quem não aderiu;
          </li>
          <li><strong><code>dif_engajamento</code></strong>: a mesma diferença, no engajamento.</li>
        </ul>
      `,
      esqueleto: py`
        df = gerar_fidelidade()
        print(df.head())
      `,
      dica: "t = df['aderiu'] == 1, e c é o contrário, ~t. A média de quem aderiu é df.loc[t, 'gasto'].mean().",
      codigo: py`
        df = gerar_fidelidade()

        t = df['aderiu'] == 1
        c = ~t
        ingenua = df.loc[t, 'gasto'].mean() - df.loc[c, 'gasto'].mean()
        dif_engajamento = df.loc[t, 'engajamento'].mean() - df.loc[c, 'engajamento'].mean()
        print(f'quem aderiu gasta R$ {ingenua:.2f} a mais (o efeito verdadeiro é R$ 20)')
        print(f'e já era {dif_engajamento:.2f} desvio padrão mais engajado antes do programa')
      `,
      verificacao: py`
        ${REF}
        _checar('a ingênua passa de R$ 50', lambda: ingenua > 50)
        _checar('quem aderiu já era mais engajado', lambda: dif_engajamento > 0.8)
        _checar('ingenua e dif_engajamento conferem',
                lambda: np.allclose([ingenua, dif_engajamento], [63.74, 1.089], rtol=0.01))
      `,
    },
    {
      titulo: 'Comparar dentro de grupos parecidos',
      enunciado: html`
        <p>
          O engajamento é um <strong>confundidor</strong>: aumenta a chance de aderir e também o gasto. Se ele explica
          parte da diferença, compare só clientes de engajamento parecido. Crie:
        </p>
        <ul>
          <li>
            <strong><code>estratificado(df, k)</code></strong>: corta o engajamento em k faixas com o mesmo número de
            clientes. Em cada faixa, calcula o gasto médio de quem aderiu menos o de quem não aderiu. Devolve a média
            dessas diferenças, cada uma com o peso da faixa, que é a parte dos clientes que está nela;
          </li>
          <li>
            <strong><code>est</code></strong>: um dicionário que leva k = 2, 5 e 20, nesta ordem, à estimativa.
          </li>
        </ul>
        <p>Para cortar, use <code>pd.qcut(df['engajamento'], k, labels=False)</code>, que numera as faixas de 0 a k − 1.</p>
      `,
      esqueleto: py`
        def estratificado(df, k):
            pass
      `,
      dica: 'Percorra df.groupby(faixas): cada volta dá o número da faixa e a tabela dela. O peso é len(grupo) / len(df).',
      codigo: py`
        def estratificado(df, k):
            faixas = pd.qcut(df['engajamento'], k, labels=False)
            total = 0
            for _, grupo in df.groupby(faixas):
                medias = grupo.groupby('aderiu')['gasto'].mean()
                total += (medias[1] - medias[0]) * len(grupo) / len(df)
            return total

        est = {k: estratificado(df, k) for k in [2, 5, 20]}
        for k, efeito in est.items():
            print(f'{k:>2} faixas de engajamento: efeito estimado R$ {efeito:.2f}')
      `,
      verificacao: py`
        ${REF}
        _checar('com 1 faixa, é a ingênua', lambda: _perto(estratificado(_df, 1), _ingenua, 1e-9))
        _checar('mais faixas, menos confundimento', lambda: est[2] > est[5] > est[20])
        _checar('com 20 faixas, a menos de R$ 3 do verdadeiro', lambda: abs(est[20] - 20) < 3)
        _checar('est confere', lambda: np.allclose([est[2], est[5], est[20]], [36.67, 24.76, 20.53], atol=0.1))
      `,
    },
    {
      titulo: 'Regressão com o confundidor',
      enunciado: html`
        <p>Em vez de cortar em faixas, dá para ajustar de uma vez com uma regressão:</p>
        <div class="formula">gasto = b₀ + b₁ × aderiu<br />+ b₂ × engajamento</div>
        <p>O b₁ compara clientes com o mesmo engajamento. É ele que interessa. Crie:</p>
        <ul>
          <li>
            <strong><code>efeito_regressao(df, controles)</code></strong>: ajusta o <code>gasto</code> por mínimos
            quadrados e devolve o coeficiente de <code>aderiu</code>. As colunas da matriz são uma de uns,
            <code>aderiu</code> e as da lista <code>controles</code>;
          </li>
          <li><strong><code>reg_sem</code></strong>: o efeito sem nenhum controle;</li>
          <li><strong><code>reg_eng</code></strong>: o efeito controlando o <code>engajamento</code>.</li>
        </ul>
      `,
      esqueleto: py`
        def efeito_regressao(df, controles):
            pass
      `,
      dica: 'np.column_stack junta as colunas. np.linalg.lstsq(X, y, rcond=None)[0] são os coeficientes, na ordem das colunas.',
      codigo: py`
        def efeito_regressao(df, controles):
            X = np.column_stack([np.ones(len(df)), df[['aderiu', *controles]]])
            return np.linalg.lstsq(X, df['gasto'], rcond=None)[0][1]

        reg_sem = efeito_regressao(df, [])
        reg_eng = efeito_regressao(df, ['engajamento'])
        print(f'regressão sem controle: R$ {reg_sem:.2f}; controlando o engajamento: R$ {reg_eng:.2f}')
      `,
      verificacao: py`
        ${REF}
        _checar('sem controles, é a ingênua', lambda: _perto(reg_sem, _ingenua, 1e-6))
        _checar('com o engajamento, a menos de R$ 2 do verdadeiro', lambda: abs(reg_eng - 20) < 2)
      `,
    },
    {
      titulo: 'Controlar demais: o colisor',
      enunciado: html`
        <p>
          Se controlar uma variável ajudou, por que não controlar todas? Falta a coluna <code>vip</code>. Ela marca quem
          virou VIP <strong>depois</strong> do programa: quem gastou mais de R$&nbsp;170 e, entre os que aderiram, mais
          alguns, sorteados pelo próprio programa.
        </p>
        <p>
          O VIP é, então, consequência da adesão e do gasto. Uma variável assim se chama <strong>colisor</strong>.
          Controlá-la cria uma associação falsa entre as duas causas. Meça o estrago:
        </p>
        <ul>
          <li>
            <strong><code>reg_vip</code></strong>: o efeito controlando <code>engajamento</code> e <code>vip</code>;
          </li>
          <li><strong><code>vies_vip</code></strong>: <code>reg_vip</code> menos os R$&nbsp;20 verdadeiros.</li>
        </ul>
      `,
      esqueleto: '',
      dica: 'A função da etapa 3 já faz tudo: passe a ela uma lista com os dois nomes.',
      codigo: py`
        reg_vip = efeito_regressao(df, ['engajamento', 'vip'])
        vies_vip = reg_vip - 20
        print(f'controlando também o vip: R$ {reg_vip:.2f} (viés de R$ {vies_vip:.2f})')
      `,
      verificacao: py`
        ${REF}
        _checar('o vip puxa a estimativa para longe dos R$ 20', lambda: abs(vies_vip) > 5)
        _checar('vies_vip bate com reg_vip', lambda: _perto(vies_vip, reg_vip - 20))
        _checar('reg_vip confere', lambda: np.isclose(reg_vip, 12.11, atol=0.1))
      `,
    },
    {
      titulo: 'O escore de propensão',
      enunciado: html`
        <p>
          Até aqui você modelou o gasto. Outro caminho é modelar a escolha. O <strong>escore de propensão</strong> é a
          chance de o cliente aderir, dado o engajamento dele: P(aderir | engajamento).
        </p>
        <p>
          Para comparar, é preciso que em cada altura do escore haja gente dos dois lados. É a
          <strong>sobreposição</strong>. Estime o escore com uma <code>LogisticRegression()</code> sem mudar nenhum
          parâmetro, treinada em <code>df[['engajamento']]</code>, e confira. Crie:
        </p>
        <ul>
          <li><strong><code>ps</code></strong>: um array com o escore dos 20.000 clientes;</li>
          <li><strong><code>T</code></strong>: a coluna <code>aderiu</code> como array;</li>
          <li>
            <strong><code>faixa_trat</code></strong> e <strong><code>faixa_ctrl</code></strong>: a tupla (mínimo, máximo)
            do escore de quem aderiu e de quem não aderiu;
          </li>
          <li>
            <strong><code>frac_extremos</code></strong>: a fração dos clientes com escore abaixo de 0,02 ou acima de 0,98.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LogisticRegression
        `,
        py`
          X = df[['engajamento']]
          ps = LogisticRegression().fit(X, df['aderiu']).predict_proba(X)[:, 1]
          T = df['aderiu'].to_numpy()
          faixa_trat = (ps[T == 1].min(), ps[T == 1].max())
          faixa_ctrl = (ps[T == 0].min(), ps[T == 0].max())
          frac_extremos = np.mean((ps < 0.02) | (ps > 0.98))
          print(f'escore dos aderentes: {faixa_trat[0]:.3f} a {faixa_trat[1]:.3f}; '
                f'dos outros: {faixa_ctrl[0]:.3f} a {faixa_ctrl[1]:.3f}')
          print(f'{frac_extremos:.1%} dos clientes têm escore extremo (quase sem par do outro lado)')
        `,
      ),
      dica: 'predict_proba devolve duas colunas, a chance da classe 0 e a da classe 1. Você quer a segunda.',
      verificacao: py`
        ${REF}
        _checar('ps é uma probabilidade por cliente', lambda: len(ps) == len(_df) and 0 < min(ps) and max(ps) < 1)
        _checar('quem aderiu tem escore maior em média',
                lambda: np.mean(np.asarray(ps)[np.asarray(T) == 1]) > np.mean(np.asarray(ps)[np.asarray(T) == 0]) + 0.2)
        _checar('há clientes com escore extremo', lambda: 0.01 < frac_extremos < 0.2)
        _checar('faixa_trat, faixa_ctrl e frac_extremos conferem',
                lambda: np.allclose([*faixa_trat, *faixa_ctrl, frac_extremos],
                                    [0.008214, 0.9972, 0.000553, 0.9816, 0.0176], atol=0.003))
      `,
    },
    {
      titulo: 'Ponderar pelo inverso da propensão',
      enunciado: html`
        <p>
          Um cliente pouco engajado que aderiu é raro. Para os que aderiram representarem todos os clientes, ele tem que
          contar por vários. É a <strong>ponderação pelo inverso da propensão</strong>, ou IPW: quem aderiu pesa 1 ÷ ps, e
          quem não aderiu, 1 ÷ (1 − ps). A média de cada grupo é a soma de peso × gasto dividida pela soma dos pesos dele.
        </p>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>estimar_ipw(ps)</code></strong>: a média ponderada do gasto de quem aderiu menos a de quem não
            aderiu. Os grupos e o gasto vêm de <code>T</code> e <code>y</code>;
          </li>
          <li><strong><code>ipw</code></strong>: a estimativa com o escore da etapa 5;</li>
          <li><strong><code>peso_max</code></strong>: o maior peso de um cliente, dos dois grupos;</li>
          <li>
            <strong><code>ipw_aparado</code></strong>: a estimativa com o escore preso entre 0,02 e 0,98 por
            <code>np.clip</code>, para nenhum peso passar de 50.
          </li>
        </ul>
      `,
      esqueleto: py`
        y = df['gasto'].to_numpy()

        def estimar_ipw(ps):
            pass
      `,
      dica: 'T / ps já é o peso de quem aderiu e zero para os outros. Para quem não aderiu, (1 - T) / (1 - ps).',
      codigo: py`
        y = df['gasto'].to_numpy()

        def estimar_ipw(ps):
            w1 = T / ps
            w0 = (1 - T) / (1 - ps)
            return (w1 * y).sum() / w1.sum() - (w0 * y).sum() / w0.sum()

        ipw = estimar_ipw(ps)
        peso_max = max((T / ps).max(), ((1 - T) / (1 - ps)).max())
        ipw_aparado = estimar_ipw(np.clip(ps, 0.02, 0.98))
        print(f'IPW: R$ {ipw:.2f}; maior peso {peso_max:.0f}; com o escore aparado: R$ {ipw_aparado:.2f}')
      `,
      verificacao: py`
        ${REF}
        _checar('com ps constante, o IPW é a ingênua',
                lambda: _perto(estimar_ipw(np.full(len(_df), 0.4)), _ingenua, 1e-6))
        _checar('o IPW fica a menos de R$ 3 do verdadeiro', lambda: abs(ipw - 20) < 3)
        _checar('algum cliente pesa mais de 50', lambda: peso_max > 50)
        _checar('peso_max e ipw_aparado conferem',
                lambda: np.allclose([peso_max, ipw_aparado], [122, 20.1], rtol=0.02))
      `,
    },
    {
      titulo: 'Diferença em diferenças',
      enunciado: html`
        <p>
          <strong>Outro caso:</strong> a rede tem 60 lojas, e 20 delas adotaram um layout novo na semana 12. O efeito
          verdadeiro é de <strong>+15</strong> nas vendas da semana. As lojas que adotaram já eram maiores, e as vendas de
          todas crescem com o tempo. A tabela <code>painel</code> tem uma linha por loja e semana, de 0 a 23.
        </p>
        <p>
          Aqui, "depois" é a semana 12 em diante. Compare as lojas de três jeitos. Crie:
        </p>
        <ul>
          <li>
            <strong><code>dif_em_dif(p, corte)</code></strong>: com "depois" a partir da semana <code>corte</code>, devolve
            (depois − antes) das que adotaram menos (depois − antes) das outras, em vendas médias;
          </li>
          <li>
            <strong><code>m</code></strong>: as quatro médias de <code>painel</code>, agrupadas por <code>adotou</code> e por
            semana ≥ 12;
          </li>
          <li><strong><code>trat_vs_ctrl</code></strong>: depois, as que adotaram menos as outras;</li>
          <li><strong><code>antes_depois</code></strong>: nas que adotaram, depois menos antes;</li>
          <li><strong><code>did</code></strong>: a diferença em diferenças, com o corte na semana 12.</li>
        </ul>
      `,
      esqueleto: py`
        painel = gerar_painel()

        def dif_em_dif(p, corte):
            pass
      `,
      dica: "p.groupby(['adotou', p['semana'] >= corte])['vendas'].mean() dá as quatro médias. m[1, True] é a das que adotaram, depois.",
      codigo: py`
        painel = gerar_painel()

        def medias(p, corte):
            return p.groupby(['adotou', p['semana'] >= corte])['vendas'].mean()

        def dif_em_dif(p, corte):
            m = medias(p, corte)
            return (m[1, True] - m[1, False]) - (m[0, True] - m[0, False])

        m = medias(painel, 12)
        trat_vs_ctrl = m[1, True] - m[0, True]
        antes_depois = m[1, True] - m[1, False]
        did = dif_em_dif(painel, 12)
        print(f'adotaram contra as outras, depois: {trat_vs_ctrl:+.1f}')
        print(f'antes e depois, nas que adotaram: {antes_depois:+.1f}')
        print(f'diferença em diferenças: {did:+.1f} (verdadeiro: +15)')
      `,
      verificacao: py`
        ${PERTO}
        _checar('comparar lojas diferentes erra muito (lojas maiores)', lambda: trat_vs_ctrl > 100)
        _checar('antes e depois mistura o efeito com a tendência', lambda: antes_depois > 25)
        _checar('a diferença em diferenças fica a menos de 3 do verdadeiro', lambda: abs(did - 15) < 3)
        _checar('trat_vs_ctrl e antes_depois conferem',
                lambda: np.allclose([trat_vs_ctrl, antes_depois], [187, 30.55], rtol=0.01))
        _checar('did e dif_em_dif conferem, também com o corte na semana 6',
                lambda: np.allclose([did, dif_em_dif(_gerar_painel(), 6)], [14.42, 8.36], atol=0.05))
      `,
    },
    {
      titulo: 'O teste placebo',
      enunciado: html`
        <p>
          A diferença em diferenças supõe <strong>tendências paralelas</strong>: sem o layout novo, os dois grupos teriam
          crescido igual. Isso não se vê nos dados, mas o passado dá uma pista. Use só as semanas 0 a 11, quando nada tinha
          mudado, e finja que a mudança foi na semana 6. É um <strong>placebo</strong>: o efeito tem que dar perto de zero.
        </p>
        <p>
          O <code>painel_torto</code> tem as mesmas lojas, mas nele as que adotaram já cresciam mais depressa. Crie:
        </p>
        <ul>
          <li><strong><code>placebo_ok</code></strong>: o placebo em <code>painel</code>;</li>
          <li><strong><code>placebo_torto</code></strong>: o placebo em <code>painel_torto</code>;</li>
          <li>
            <strong><code>did_torto</code></strong>: a diferença em diferenças de verdade em <code>painel_torto</code>, com
            todas as semanas e o corte na 12.
          </li>
        </ul>
        <p>Se você só tivesse o <code>painel_torto</code>, o placebo o avisaria?</p>
      `,
      ...continuar(
        py`
          painel_torto = gerar_painel(paralelas=False)
        `,
        py`
          def placebo(p):
              return dif_em_dif(p[p['semana'] < 12], 6)

          placebo_ok = placebo(painel)
          placebo_torto = placebo(painel_torto)
          did_torto = dif_em_dif(painel_torto, 12)
          print(f'placebo com tendências paralelas: {placebo_ok:+.1f}')
          print(f'placebo com tendências diferentes: {placebo_torto:+.1f}; '
                f'e o did desse painel dá {did_torto:+.1f} (verdadeiro: +15)')
        `,
      ),
      dica: "p[p['semana'] < 12] fica só com o passado. Passe essa tabela a dif_em_dif, com o corte 6.",
      verificacao: py`
        ${PERTO}
        _checar('com tendências paralelas, o placebo fica perto de zero', lambda: abs(placebo_ok) < 4)
        _checar('com tendências diferentes, o placebo acusa', lambda: placebo_torto > 6)
        _checar('e o did desse painel erra por mais de 10', lambda: did_torto - 15 > 10)
        _checar('placebo_ok, placebo_torto e did_torto conferem',
                lambda: np.allclose([placebo_ok, placebo_torto, did_torto], [-1.881, 10.12, 38.42], atol=0.1))
      `,
    },
  ],
});
