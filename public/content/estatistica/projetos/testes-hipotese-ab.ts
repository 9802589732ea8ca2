/*
 * Defines a Python practice project in eight steps that plans an A/B test and then simulates ways
 * it can mislead. The setup supplies a pooled z test, used by the peeking and session steps, and a
 * revenue generator for the CUPED step. Its underscore alias lets that step's check rebuild the
 * data even if the learner rebinds the public name. Most steps stand alone with their own seeded
 * generator or fixed inputs, but step 3 reads the matrix Z from step 2. The exported measures are
 * typed-in rounded results, so they and the check literals must follow any change to seeds, sizes
 * or draw order.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O teste z que todas as etapas usam e a receita de um grupo de clientes, com o que cada um gastou no mês anterior. */
const SETUP = py`
  import numpy as np
  import pandas as pd
  from scipy import stats


  def z_proporcoes(ca, na, cb, nb):
      taxa = (ca + cb) / (na + nb)
      return (cb / nb - ca / na) / np.sqrt(taxa * (1 - taxa) * (1 / na + 1 / nb))


  def gerar_receita(semente=1, n=20000, efeito=1.0):
      r = np.random.RandomState(semente)
      gasto = np.exp(r.normal(3.0, 1.0, n))
      mes_anterior = np.where(r.uniform(size=n) < 0.6, gasto, 0)
      novidade = np.exp(r.normal(2.5, 1.0, n))
      receita = (0.7 * mes_anterior + np.where(r.uniform(size=n) < 0.5, novidade, 0)) * efeito
      return mes_anterior.round(2), receita.round(2)


  _gerar_receita = gerar_receita
`;

/** O que as etapas medem e o artigo cita. */
export const medidas = {
  /** Falsos positivos em testes A/A: só no último dia, e parando no primeiro sinal de 5 ou de 10 dias. */
  espiar: { noFim: 0.053, em5: 0.14, em10: 0.188, comLimite: 0.046 },
  /** A diferença B − A da receita por cliente, em reais, e a largura do seu intervalo de 95%. */
  receita: { bruta: [0.47, 1.37], comCuped: [0.63, 0.84] },
  winsorizar: { antes: 0.12, depois: 0.13 },
  unidade: { sessao: 0.21, usuario: 0.045 },
  /** Por experimento: os efeitos reais achados, de 2, e os alarmes falsos, de 18. */
  painel: { sem: [1.75, 0.91], bonferroni: [1.03, 0.04], bh: [1.11, 0.1] },
} as const;

/**
 * In step 3, a test counts once however many days cross the limit, because any(axis=1) collapses
 * the days. Step 5 centres both groups on the pooled mean of x; centring each on its own mean
 * would leave the difference between groups unadjusted. Step 8's bh takes the last sorted p-value
 * under its line, not the first failure: for 0.04 and 0.03 the limits are 0.025 and 0.05, so 0.03
 * fails at rank 1, 0.04 passes at rank 2, k is 2 and both are approved. With no passing rank, k is
 * 0 and nothing is approved. Writing through ordem restores the input order.
 */
export default montarProjeto({
  prefixo: 'pab',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Quantos usuários antes de começar',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma loja virtual vai testar um checkout novo. Hoje 5% dos visitantes compram, e a
          loja quer perceber se a taxa subir para 5,5%. Em oito etapas, você planeja o teste e conhece os jeitos mais
          comuns de ele enganar. Os experimentos são simulados: dá para repetir o mesmo teste milhares de vezes e contar
          quantas vezes cada método erra.
        </p>
        <p><strong>Esta etapa:</strong> calcule de quantos usuários o teste precisa. A conta é a do artigo:</p>
        <div class="formula">n por grupo = (z<sub>1−α/2</sub> + z<sub>poder</sub>)²<br />× [p₁(1 − p₁) + p₂(1 − p₂)]<br />÷ (p₂ − p₁)²</div>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>n_por_grupo(p1, p2, alfa=0.05, poder=0.8)</code></strong>: a fórmula acima, sem arredondar, com os z
            exatos de <code>stats.norm.ppf</code> no lugar de 1,96 e 0,84;
          </li>
          <li>
            <strong><code>n_necessario</code></strong>: o número por grupo para ir de 5% a 5,5%, um inteiro
            arredondado para cima;
          </li>
          <li>
            <strong><code>poder_10mil</code></strong>: o poder que o teste teria com só 10.000 usuários por grupo. É Φ(efeito
            ÷ EP − 1,96), com EP = √([p₁(1 − p₁) + p₂(1 − p₂)] ÷ 10000).
          </li>
        </ul>
      `,
      esqueleto: py`
        def n_por_grupo(p1, p2, alfa=0.05, poder=0.8):
            pass
      `,
      dica: 'Os dois z são stats.norm.ppf(1 - alfa / 2) e stats.norm.ppf(poder). No poder, o efeito é 0.005: stats.norm.cdf(0.005 / ep - stats.norm.ppf(0.975)).',
      codigo: py`
        def n_por_grupo(p1, p2, alfa=0.05, poder=0.8):
            z = stats.norm.ppf(1 - alfa / 2) + stats.norm.ppf(poder)
            return z ** 2 * (p1 * (1 - p1) + p2 * (1 - p2)) / (p2 - p1) ** 2

        n_necessario = int(np.ceil(n_por_grupo(0.05, 0.055)))
        ep10 = np.sqrt((0.05 * 0.95 + 0.055 * 0.945) / 10000)
        poder_10mil = stats.norm.cdf(0.005 / ep10 - stats.norm.ppf(0.975))
        print(f'para ver 5% -> 5,5% com 80% de poder: {n_necessario} usuários por grupo')
        print(f'com 10.000 por grupo, o poder é {poder_10mil:.0%}')
      `,
      verificacao: py`
        ${REF}
        _checar('n_necessario passa de 30 mil', lambda: 30000 < n_necessario < 32500)
        _checar('o dobro do efeito pede cerca de um quarto dos usuários',
                lambda: 0.2 < n_por_grupo(0.05, 0.06) / n_por_grupo(0.05, 0.055) < 0.3)
        _checar('com 10 mil por grupo, o poder fica abaixo de 40%', lambda: poder_10mil < 0.4)
        _checar('poder_10mil confere', lambda: np.isclose(poder_10mil, 0.354, atol=0.005))
        _checar('n_necessario confere, arredondado para cima', lambda: n_necessario == 31231)
      `,
    },
    {
      titulo: 'Espiar o painel todo dia',
      enunciado: html`
        <p>
          O teste vai durar 10 dias, com 1.000 usuários novos por dia em cada grupo. O gerente quer olhar o painel toda
          manhã e encerrar assim que a diferença ficar significativa. O que isso custa?
        </p>
        <p>
          Para descobrir, simule <strong>testes A/A</strong>: as duas versões são iguais, com 5% de conversão, e todo
          resultado significativo é falso. O esqueleto sorteia 3.000 deles. <code>A</code> e <code>B</code> têm uma linha
          por teste e uma coluna por dia, com as compras acumuladas até aquele dia. <code>N</code> tem os usuários
          acumulados. Crie:
        </p>
        <ul>
          <li>
            <strong><code>Z</code></strong>: o z de cada teste em cada dia, com <code>z_proporcoes(ca, na, cb, nb)</code>,
            que já existe: recebe as compras e os usuários de A, depois os de B;
          </li>
          <li>
            <strong><code>fp_fim</code></strong>: a fração dos testes com |z| &gt; 1,96 no último dia;
          </li>
          <li>
            <strong><code>fp_espiando</code></strong>: a fração dos testes com |z| &gt; 1,96 em pelo menos um dos dias.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          r = np.random.RandomState(0)
          S, DIAS, POR_DIA = 3000, 10, 1000
          N = POR_DIA * np.arange(1, DIAS + 1)
          A = r.binomial(POR_DIA, 0.05, (S, DIAS)).cumsum(axis=1)
          B = r.binomial(POR_DIA, 0.05, (S, DIAS)).cumsum(axis=1)
        `,
        py`
          Z = z_proporcoes(A, N, B, N)
          fp_fim = np.mean(np.abs(Z[:, -1]) > 1.96)
          fp_espiando = np.mean((np.abs(Z) > 1.96).any(axis=1))
          print(f'falsos positivos em testes A/A: olhando só no fim {fp_fim:.1%}; '
                f'parando na primeira olhada significativa {fp_espiando:.1%}')
        `,
      ),
      dica: 'z_proporcoes aceita as matrizes inteiras de uma vez. Para "em pelo menos um dia", use .any(axis=1) na comparação.',
      verificacao: py`
        ${REF}
        _checar('Z tem um valor por teste e por dia', lambda: sorted(np.shape(Z)) == [10, 3000])
        _checar('olhando só no fim, perto de 5%', lambda: 0.03 < fp_fim < 0.07)
        _checar('espiando, passa de 15%', lambda: fp_espiando > 0.15)
        _checar('fp_fim e fp_espiando conferem',
                lambda: np.allclose([fp_fim, fp_espiando], [0.053, 0.188], atol=0.003))
      `,
    },
    {
      titulo: 'Um limite para quem espia',
      enunciado: html`
        <p>
          O gerente não abre mão de olhar todo dia. Então o limite tem que subir. Na <strong>regra de Pocock</strong>, ele é
          o mesmo em todas as olhadas, escolhido para que o teste inteiro tenha 5% de falsos positivos.
        </p>
        <p>Procure esse limite entre os quatro de <code>LIMITES</code>, nos testes A/A da etapa anterior. Crie:</p>
        <ul>
          <li>
            <strong><code>fp_por_limite</code></strong>: um dicionário que leva cada limite à fração dos testes cujo |z|
            passou dele em algum dia;
          </li>
          <li>
            <strong><code>limite</code></strong>: o menor dos quatro com no máximo 5% de falsos positivos.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          LIMITES = [2.2, 2.4, 2.56, 2.8]
        `,
        py`
          fp_por_limite = {l: np.mean((np.abs(Z) > l).any(axis=1)) for l in LIMITES}
          limite = min(l for l in LIMITES if fp_por_limite[l] <= 0.05)
          print({l: f'{fp:.1%}' for l, fp in fp_por_limite.items()}, '| limite escolhido:', limite)
        `,
      ),
      dica: 'É a conta de fp_espiando com outro número no lugar de 1.96, dentro de um dicionário por compreensão. Depois, min(...) só dos limites que servem.',
      verificacao: py`
        ${REF}
        _checar('quanto maior o limite, menos falsos positivos',
                lambda: fp_por_limite[2.2] > fp_por_limite[2.4] > fp_por_limite[2.56] > fp_por_limite[2.8])
        _checar('o limite escolhido é 2,56, perto do de Pocock para 10 olhadas', lambda: np.isclose(limite, 2.56))
      `,
    },
    {
      titulo: 'O sorteio está quebrado?',
      enunciado: html`
        <p>
          O teste terminou. Antes de olhar qualquer resultado, confira se os usuários se dividiram meio a meio, como
          planejado. Um desequilíbrio grande demais para ser acaso aponta um defeito: o sorteio falha, robôs entram num
          grupo só, um redirecionamento perde gente. O nome em inglês é <em>sample ratio mismatch</em>, ou SRM.
        </p>
        <p>
          O teste é o qui-quadrado. O número esperado em cada grupo é metade do total, e χ² é a soma de (observado −
          esperado)² ÷ esperado nos dois grupos. Crie:
        </p>
        <ul>
          <li>
            <strong><code>srm_p(na, nb)</code></strong>: o p-valor, que é a área à direita de χ² com 1 grau de liberdade,
            <code>stats.chi2.sf(qui2, 1)</code>;
          </li>
          <li><strong><code>p_ok</code></strong>: o p-valor de 100.300 usuários contra 99.700;</li>
          <li><strong><code>p_quebrado</code></strong>: o de 101.200 contra 98.800.</li>
        </ul>
      `,
      esqueleto: py`
        def srm_p(na, nb):
            pass
      `,
      dica: 'O esperado é (na + nb) / 2, o mesmo nos dois grupos.',
      codigo: py`
        def srm_p(na, nb):
            esperado = (na + nb) / 2
            qui2 = (na - esperado) ** 2 / esperado + (nb - esperado) ** 2 / esperado
            return stats.chi2.sf(qui2, 1)

        p_ok = srm_p(100300, 99700)
        p_quebrado = srm_p(101200, 98800)
        print(f'50,15% x 49,85%: p = {p_ok:.3f}; 50,6% x 49,4%: p = {p_quebrado:.1e}')
      `,
      verificacao: py`
        ${REF}
        _checar('srm_p bate com o qui-quadrado do scipy',
                lambda: _perto(srm_p(1030, 970), stats.chisquare([1030, 970]).pvalue, 1e-9))
        _checar('uma diferença de 0,3 ponto passa', lambda: p_ok > 0.05)
        _checar('uma de 1,2 ponto com 200 mil usuários é alarme', lambda: p_quebrado < 1e-6)
        _checar('p_ok confere', lambda: np.isclose(p_ok, 0.1797, atol=0.005))
      `,
    },
    {
      titulo: 'CUPED: usar o mês anterior',
      enunciado: html`
        <p>
          A receita varia muito de um cliente para outro, e boa parte disso já se via antes do teste: quem gastou muito no
          mês passado gasta muito neste. O <strong>CUPED</strong> desconta a parte previsível. Com o gasto do mês anterior
          em x e a receita em y, a métrica ajustada é:
        </p>
        <div class="formula">y ajustado = y − θ × (x − x̄)<br />θ = cov(y, x) ÷ var(x)</div>
        <p>A média geral não muda, e a variância é multiplicada por 1 − ρ², em que ρ é a correlação entre x e y.</p>
        <p>
          No esqueleto, B fatura 3% a mais que A. <code>x</code> e <code>y</code> juntam os dois grupos, e
          <code>largura(a, b)</code> devolve a largura do intervalo de 95% da diferença das médias. Crie:
        </p>
        <ul>
          <li><strong><code>theta</code></strong>: o θ dos dois grupos juntos;</li>
          <li>
            <strong><code>ajuste(yy, xx)</code></strong>: a receita ajustada de um grupo. O x̄ é sempre a média de
            <code>x</code>, a dos dois grupos;
          </li>
          <li>
            <strong><code>reducao</code></strong>: a parte da variância de <code>y</code> que o ajuste elimina, 1 − variância
            ajustada ÷ variância de <code>y</code>;
          </li>
          <li>
            <strong><code>largura_bruta</code></strong> e <strong><code>largura_cuped</code></strong>: a largura do intervalo
            antes e depois de ajustar os dois grupos.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          xa, ya = gerar_receita(1)
          xb, yb = gerar_receita(2, efeito=1.03)
          x, y = np.concatenate([xa, xb]), np.concatenate([ya, yb])

          def largura(a, b):
              return 2 * 1.96 * np.sqrt(a.var(ddof=1) / len(a) + b.var(ddof=1) / len(b))
        `,
        py`
          theta = np.cov(y, x)[0, 1] / x.var(ddof=1)

          def ajuste(yy, xx):
              return yy - theta * (xx - x.mean())

          reducao = 1 - ajuste(y, x).var() / y.var()
          largura_bruta = largura(ya, yb)
          largura_cuped = largura(ajuste(ya, xa), ajuste(yb, xb))
          print(f'theta = {theta:.3f}; correlação com o mês anterior {np.corrcoef(x, y)[0, 1]:.3f}; '
                f'variância cai {reducao:.0%}')
          print(f'largura do intervalo da diferença: bruta R$ {largura_bruta:.2f}; com CUPED R$ {largura_cuped:.2f}')
        `,
      ),
      dica: 'np.cov(y, x)[0, 1] é a covariância, com n − 1 no denominador. Use x.var(ddof=1), que também divide por n − 1.',
      verificacao: py`
        ${REF}
        (_xa, _ya), (_xb, _yb) = _gerar_receita(1), _gerar_receita(2, efeito=1.03)
        _x, _y = np.concatenate([_xa, _xb]), np.concatenate([_ya, _yb])
        _checar('a redução bate com ρ²', lambda: _perto(reducao, np.corrcoef(_x, _y)[0, 1] ** 2, 0.01))
        _checar('o CUPED corta mais da metade da variância', lambda: reducao > 0.5)
        _checar('o intervalo fica pelo menos 30% mais estreito', lambda: largura_cuped < 0.7 * largura_bruta)
        _checar('theta, largura_bruta e largura_cuped conferem',
                lambda: np.allclose([theta, largura_bruta, largura_cuped], [0.7108, 1.374, 0.8424], rtol=0.005))
        _checar('o ajuste usa o x̄ dos dois grupos',
                lambda: _perto(np.mean(ajuste(_ya, _xa)), _ya.mean() - theta * (_xa.mean() - _x.mean()), 1e-3))
      `,
    },
    {
      titulo: 'Receita com cauda longa',
      enunciado: html`
        <p>
          Numa loja em que só 8% compram e alguns compram muito, uns poucos valores enormes mandam na variância.
          <strong>Winsorizar</strong> é pôr um teto: todo valor acima do percentil 99 dos dois grupos juntos vira esse
          percentil. O teste fica mais sensível?
        </p>
        <p>
          <code>receita_cauda(n, efeito)</code>, do esqueleto, sorteia a receita de <code>n</code> usuários. Simule 300
          experimentos. Em cada um, sorteie A com <code>receita_cauda(8000, 1.0)</code> e depois B com
          <code>receita_cauda(8000, 1.10)</code>, que fatura 10% a mais. Faça o teste t de Welch duas vezes: com os valores
          brutos e com os winsorizados. Crie:
        </p>
        <ul>
          <li><strong><code>poder_bruto</code></strong>: a fração dos 300 com p &lt; 0,05 nos valores brutos;</li>
          <li><strong><code>poder_wins</code></strong>: a mesma fração nos winsorizados.</li>
        </ul>
        <p>O ganho vai ser pequeno. O teto corta a variância, mas corta junto o que os maiores clientes gastaram a mais.</p>
      `,
      ...continuar(
        py`
          rw = np.random.RandomState(3)

          def receita_cauda(n, efeito):
              compra = rw.uniform(size=n) < 0.08
              valor = np.exp(rw.normal(4.0, 1.3, n)) * efeito
              return np.where(compra, valor, 0.0)
        `,
        py`
          def significativo(a, b):
              return stats.ttest_ind(a, b, equal_var=False).pvalue < 0.05

          brutos, winsorizados = [], []
          for _ in range(300):
              a, b = receita_cauda(8000, 1.0), receita_cauda(8000, 1.10)
              teto = np.quantile(np.concatenate([a, b]), 0.99)
              brutos.append(significativo(a, b))
              winsorizados.append(significativo(np.minimum(a, teto), np.minimum(b, teto)))

          poder_bruto = np.mean(brutos)
          poder_wins = np.mean(winsorizados)
          print(f'poder para +10% de receita: bruto {poder_bruto:.0%}; winsorizado no p99 {poder_wins:.0%}')
        `,
      ),
      dica: 'O teto é np.quantile dos dois grupos juntos, em 0.99, e np.minimum(a, teto) o aplica. O p-valor sai de stats.ttest_ind(a, b, equal_var=False).pvalue.',
      verificacao: py`
        ${REF}
        _checar('os dois poderes são frações', lambda: 0 <= poder_bruto <= 1 and 0 <= poder_wins <= 1)
        _checar('winsorizar aumenta o poder', lambda: poder_wins > poder_bruto)
        _checar('mesmo assim, 8 mil por grupo é pouco para receita (poder abaixo de 40%)', lambda: poder_wins < 0.4)
        _checar('poder_bruto e poder_wins conferem',
                lambda: np.allclose([poder_bruto, poder_wins], [0.1167, 0.13], atol=0.03))
      `,
    },
    {
      titulo: 'A unidade do sorteio',
      enunciado: html`
        <p>
          O sorteio foi por usuário: quem caiu em B vê o checkout novo em todas as visitas. Mas o painel mostra a conversão
          por <em>sessão</em>, como se cada sessão fosse de uma pessoa diferente. Só que as sessões de um usuário se parecem:
          uns compram quase sempre, outros nunca.
        </p>
        <p>
          O <strong>método delta</strong> corrige a conta. Ele trata a taxa como uma razão de duas médias por usuário e mede a
          variância entre usuários. <code>delta(conv, ses)</code>, do esqueleto, recebe as compras e as sessões de cada
          usuário de um grupo e devolve a taxa e a variância dela.
        </p>
        <p>
          Simule 1.000 testes A/A com 2.000 usuários por grupo. Em cada um, sorteie a chance de compra de cada usuário,
          <code>ru.beta(0.5, 6, 2000)</code>, para A e depois para B. Faça o mesmo com as sessões,
          <code>ru.poisson(8, 2000) + 1</code>, e por fim com as compras, <code>ru.binomial(sessoes, chance)</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>fp_sessao</code></strong>: a fração dos testes com |z| &gt; 1,96, em que z é o
            <code>z_proporcoes</code> dos totais de compras e de sessões;
          </li>
          <li>
            <strong><code>fp_delta</code></strong>: a fração com |z| &gt; 1,96, em que z é a diferença das taxas de
            <code>delta</code>, dividida pela raiz da soma das duas variâncias.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          ru = np.random.RandomState(2)

          def delta(conv, ses):
              my, mx = conv.mean(), ses.mean()
              (vy, cxy), (_, vx) = np.cov(conv, ses)
              variancia = (vy / mx ** 2 - 2 * my * cxy / mx ** 3 + my ** 2 * vx / mx ** 4) / len(ses)
              return conv.sum() / ses.sum(), variancia
        `,
        py`
          z_sessao, z_delta = [], []
          for _ in range(1000):
              chance_a, chance_b = ru.beta(0.5, 6, 2000), ru.beta(0.5, 6, 2000)
              ses_a, ses_b = ru.poisson(8, 2000) + 1, ru.poisson(8, 2000) + 1
              conv_a, conv_b = ru.binomial(ses_a, chance_a), ru.binomial(ses_b, chance_b)

              z_sessao.append(z_proporcoes(conv_a.sum(), ses_a.sum(), conv_b.sum(), ses_b.sum()))
              taxa_a, var_a = delta(conv_a, ses_a)
              taxa_b, var_b = delta(conv_b, ses_b)
              z_delta.append((taxa_b - taxa_a) / np.sqrt(var_a + var_b))

          fp_sessao = np.mean(np.abs(z_sessao) > 1.96)
          fp_delta = np.mean(np.abs(z_delta) > 1.96)
          print(f'falsos positivos em A/A: por sessão {fp_sessao:.1%}; método delta por usuário {fp_delta:.1%}')
        `,
      ),
      dica: 'Guarde os dois z de cada teste em duas listas. O z por sessão é z_proporcoes(conv_a.sum(), ses_a.sum(), conv_b.sum(), ses_b.sum()).',
      verificacao: py`
        ${REF}
        _checar('por sessão, o falso positivo passa de 12%', lambda: fp_sessao > 0.12)
        _checar('com o método delta, volta para perto de 5%', lambda: 0.03 < fp_delta < 0.07)
        _checar('fp_sessao e fp_delta conferem',
                lambda: np.allclose([fp_sessao, fp_delta], [0.21, 0.045], atol=0.035))
      `,
    },
    {
      titulo: 'Vinte métricas no painel',
      enunciado: html`
        <p>
          O painel final tem 20 métricas, e o checkout novo só mexe de verdade nas duas primeiras. Quais você anuncia como
          vitória? Compare três regras em 500 experimentos simulados. <code>P</code>, do esqueleto, tem os p-valores: uma
          linha por experimento, uma coluna por métrica.
        </p>
        <ul>
          <li><code>'sem'</code>: sem correção, aprova p &lt; 0,05;</li>
          <li><code>'bonferroni'</code>: aprova p &lt; 0,05 ÷ 20;</li>
          <li>
            <code>'bh'</code>: Benjamini-Hochberg. Ordene os p-valores, ache o maior k em que o k-ésimo menor é no máximo
            0,05 × k ÷ 20 e aprove os k menores.
          </li>
        </ul>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>bh(p, q=0.05)</code></strong>: recebe um array de p-valores e devolve outro, na mesma ordem, com
            <code>True</code> nos aprovados. Serve para qualquer número de métricas;
          </li>
          <li>
            <strong><code>resultado</code></strong>: um dicionário que leva o nome de cada regra a um par: quantas das 2
            primeiras métricas ela aprova por experimento, em média, e quantas das outras 18.
          </li>
        </ul>
      `,
      esqueleto: py`
        rm = np.random.RandomState(4)
        Zm = rm.normal(size=(500, 20))
        Zm[:, :2] += 3.0
        P = 2 * stats.norm.sf(np.abs(Zm))

        def bh(p, q=0.05):
            pass
      `,
      dica: 'Com ordem = np.argsort(p), compare p[ordem] com q * np.arange(1, m + 1) / m. O k é a posição do último True, contada de 1. Depois, marque ordem[:k].',
      codigo: py`
        rm = np.random.RandomState(4)
        Zm = rm.normal(size=(500, 20))
        Zm[:, :2] += 3.0
        P = 2 * stats.norm.sf(np.abs(Zm))

        def bh(p, q=0.05):
            p = np.asarray(p)
            m = len(p)
            ordem = np.argsort(p)
            passam = np.flatnonzero(p[ordem] <= q * np.arange(1, m + 1) / m)
            k = passam[-1] + 1 if len(passam) else 0
            aprovados = np.zeros(m, dtype=bool)
            aprovados[ordem[:k]] = True
            return aprovados

        regras = {
            'sem': lambda p: p < 0.05,
            'bonferroni': lambda p: p < 0.05 / 20,
            'bh': bh,
        }
        resultado = {}
        for nome, regra in regras.items():
            aprovados = np.array([regra(p) for p in P])
            reais = aprovados[:, :2].sum(axis=1).mean()
            falsos = aprovados[:, 2:].sum(axis=1).mean()
            resultado[nome] = (reais, falsos)
            print(f'{nome:>10}: {reais:.2f} efeitos reais achados e {falsos:.2f} alarmes falsos por experimento')
      `,
      verificacao: py`
        ${REF}
        _checar('bh de um caso pequeno',
                lambda: list(bh(np.array([0.001, 0.02, 0.04, 0.5]))) == [True, True, False, False])
        _checar('sem correção, quase 1 alarme falso por experimento', lambda: resultado['sem'][1] > 0.6)
        _checar('Bonferroni quase zera os alarmes', lambda: resultado['bonferroni'][1] < 0.1)
        _checar('BH acha mais efeitos reais que Bonferroni', lambda: resultado['bh'][0] > resultado['bonferroni'][0])
        _checar('bh aprova até o maior k, mesmo que um menor não passe sozinho', lambda: all(bh(np.array([0.04, 0.03]))))
        _checar('resultado confere',
                lambda: np.allclose([resultado['sem'][1], resultado['bonferroni'][0], resultado['bh'][0]],
                                    [0.906, 1.034, 1.108], atol=0.01))
        _checar('com q = 0,1, bh aprova mais um p-valor do caso pequeno',
                lambda: list(bh(np.array([0.001, 0.02, 0.04, 0.5]), 0.1)) == [True, True, True, False])
      `,
    },
  ],
});
