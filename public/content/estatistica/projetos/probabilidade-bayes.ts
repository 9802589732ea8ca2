/*
 * Defines a Python practice project in eight steps, on the binomial, Poisson and exponential
 * distributions and on Beta estimates of ad conversion rates. The setup holds data generators with
 * fixed seeds, so each check can compare the learner's numbers with literals. Steps share Python
 * variables, so their order matters: step 3 reads capacidade from step 2, and steps 6 to 8 reuse
 * the prior a and b, or rates built from it, from step 5. The exported measures repeat rounded
 * results by hand. Changing a seed, a default or the order of draws inside a generator therefore
 * means recomputing both the check literals and those measures.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** A central de atendimento e os anúncios de uma empresa. A inspeção de peças não precisa de dados. */
const SETUP = py`
  import numpy as np
  import pandas as pd
  from scipy import stats


  def gerar_chamados_hora(semente=1, horas=2000, superdispersao=False):
      sorteio = np.random.RandomState(semente)
      taxas = sorteio.gamma(2.0, 4.2 / 2.0, horas) if superdispersao else np.full(horas, 4.2)
      return sorteio.poisson(taxas)


  def gerar_intervalos(semente=2, n=5000, taxa_por_min=0.07):
      return np.random.RandomState(semente).exponential(1 / taxa_por_min, n).round(2)


  def gerar_anuncios(semente=3, n=60):
      sorteio = np.random.RandomState(semente)
      taxa_real = sorteio.beta(4, 96, n)
      cliques = sorteio.randint(15, 400, n)
      return pd.DataFrame({
          'anuncio': [f'A{i:02d}' for i in range(n)],
          'cliques': cliques,
          'conversoes': sorteio.binomial(cliques, taxa_real),
          'cliques_mes2': 2000,
          'conversoes_mes2': sorteio.binomial(2000, taxa_real),
      }), taxa_real
`;

/** O que o artigo e as questões citam do projeto. */
export const medidas = {
  /** A chance de aceitar o lote, para cada fração de peças com defeito. */
  aceitacao: [
    [0.01, 0.986],
    [0.02, 0.922],
    [0.05, 0.541],
    [0.08, 0.226],
  ] as [defeito: number, aceito: number][],
  /** Horas com mais chamados que atendentes: a previsão da Poisson e o que aconteceu. */
  taxaFixa: { previsto: 0.0279, observado: 0.027 },
  taxaVariavel: { razao: 3.3, previsto: 0.027, observado: 0.1195 },
  espera: { mais10: 0.48, mais10DepoisDe10: 0.495 },
  priori: { a: 1.67, b: 43.82 },
  /** Quanto a taxa encolhida erra a menos que a bruta no mês 2. */
  erroAMenos: 0.2,
  campeaoBruto: { cliques: 59, taxa: 0.119, mes2: 0.032 },
  campeaoEncolhido: { cliques: 256, taxa: 0.088, mes2: 0.075 },
  cobertura: { credibilidade: 0.95, wald: 0.82 },
  chanceDeB: 0.78,
  ganhoDeB: 0.0151,
  /** Os 60 anúncios no mês 1, na ordem da tabela. */
  cliques: [
    256, 164, 320, 296, 111, 283, 336, 119, 132, 379, 242, 196, 44, 359, 150, 270, 256, 38, 280, 304, 30, 156,
    381, 171, 97, 86, 128, 81, 301, 273, 208, 290, 186, 291, 171, 322, 233, 349, 223, 237, 293, 103, 238, 102,
    240, 269, 327, 75, 33, 78, 59, 313, 39, 238, 315, 175, 275, 183, 269, 87,
  ],
  conversoes: [
    25, 6, 13, 19, 4, 5, 9, 2, 0, 5, 3, 5, 0, 20, 6, 13, 6, 1, 11, 9, 1, 3, 13, 1, 0, 4, 12, 8, 19, 6, 7, 6,
    2, 4, 9, 19, 8, 23, 14, 2, 8, 4, 9, 11, 3, 10, 3, 3, 0, 1, 7, 25, 1, 8, 20, 5, 11, 8, 6, 0,
  ],
};

/**
 * Step 5 fits the prior by moments, and a + b, about 45.5, acts like extra clicks at the average
 * rate. The raw winner has 7 / 59 = 11.9%, but shrinks to (7 + 1.67) / (59 + 45.49) = 8.3%; the ad
 * with 25 / 256 = 9.8% shrinks only to 8.8% and wins step 6. In step 7, an ad with zero
 * conversions has a standard error of 0, so its Wald interval collapses to the point 0 and misses
 * its positive true rate; five ads are in that case. Step 8 must draw A before B, because both use
 * one generator.
 */
export default montarProjeto({
  prefixo: 'ppb',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Aceitar ou recusar o lote',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> você cuida dos dados de uma empresa que compra peças, atende clientes por telefone
          e anuncia na internet. São quatro problemas do dia a dia, e cada um tem a sua distribuição. Os dados são
          simulados, e as funções <code>gerar_...</code> que os produzem já existem.
        </p>
        <p>
          Comece pelas peças. De cada lote que chega, a inspeção testa 50 ao acaso e aceita o lote se no máximo 2 tiverem
          defeito. Isso protege a empresa de um lote ruim?
        </p>
        <p>
          O número de defeituosas entre as 50 segue uma binomial, em que <code>p</code> é a fração de peças com defeito
          no lote. Crie:
        </p>
        <ul>
          <li>
            <strong><code>prob_aceitar(p, n=50, c=2)</code></strong>: a probabilidade de haver no máximo <code>c</code>
            defeituosas entre <code>n</code> peças;
          </li>
          <li>
            <strong><code>curva_oc</code></strong>: um dicionário que leva cada fração 0.01, 0.02, 0.05 e 0.08 à chance de
            o lote ser aceito. Os engenheiros a chamam de <em>curva característica de operação</em>.
          </li>
        </ul>
      `,
      esqueleto: py`
        def prob_aceitar(p, n=50, c=2):
            pass
      `,
      dica: 'A probabilidade acumulada da binomial é stats.binom.cdf(c, n, p).',
      codigo: py`
        def prob_aceitar(p, n=50, c=2):
            return stats.binom.cdf(c, n, p)

        curva_oc = {p: prob_aceitar(p) for p in [0.01, 0.02, 0.05, 0.08]}
        for p, a in curva_oc.items():
            print(f'lote com {p:.0%} de defeito: aceito {a:.1%} das vezes')
      `,
      verificacao: py`
        ${REF}
        from math import comb as _comb
        _checar('bate com a soma da binomial à mão',
                lambda: _perto(prob_aceitar(0.05),
                               sum(_comb(50, k) * 0.05 ** k * 0.95 ** (50 - k) for k in range(3)), 1e-12))
        _checar('um lote bom (1%) quase sempre passa', lambda: curva_oc[0.01] > 0.95)
        _checar('um lote ruim (8%) ainda passa em mais de 20% das vezes', lambda: curva_oc[0.08] > 0.2)
        _checar('curva_oc confere',
                lambda: np.allclose([curva_oc[0.02], curva_oc[0.08]], [0.9216, 0.226], atol=0.005))
      `,
    },
    {
      titulo: 'Chamados por hora',
      enunciado: html`
        <p>
          A central recebe em média 4,2 chamados por hora, e um atendente resolve um por hora. Quantos atendentes são
          precisos para que só em 5% das horas, no máximo, chegue mais gente do que a equipe atende?
        </p>
        <p>
          Se os chamados são independentes, a contagem de cada hora segue uma <strong>Poisson</strong>. Nela, a variância é
          igual à média. O esqueleto traz em <code>horas</code> as contagens de 2.000 horas. Crie:
        </p>
        <ul>
          <li>
            <strong><code>media_h</code></strong> e <strong><code>var_h</code></strong>: a média e a variância amostral
            (<code>ddof=1</code>) de <code>horas</code>;
          </li>
          <li>
            <strong><code>p_mais8_teo</code></strong>: a probabilidade de mais de 8 chamados numa Poisson de média 4,2;
          </li>
          <li>
            <strong><code>p_mais8_obs</code></strong>: a fração das horas com mais de 8 chamados;
          </li>
          <li>
            <strong><code>capacidade</code></strong>: o quantil 95% dessa Poisson, como inteiro. É o menor número de
            atendentes que basta em pelo menos 95% das horas.
          </li>
        </ul>
      `,
      ...continuar(
        'horas = gerar_chamados_hora()',
        py`
          media_h = horas.mean()
          var_h = horas.var(ddof=1)
          p_mais8_teo = stats.poisson.sf(8, 4.2)
          p_mais8_obs = np.mean(horas > 8)
          capacidade = int(stats.poisson.ppf(0.95, 4.2))
          print(f'média {media_h:.2f}, variância {var_h:.2f}; '
                f'P(mais de 8): Poisson {p_mais8_teo:.2%}, observado {p_mais8_obs:.2%}')
          print(f'com {capacidade} atendentes, a fila passa da capacidade em menos de 5% das horas')
        `,
      ),
      dica: 'stats.poisson.sf(k, media) é a chance de passar de k, e stats.poisson.ppf(q, media), o quantil q.',
      verificacao: py`
        ${REF}
        from scipy import stats as _stats
        _checar('média e variância parecidas', lambda: abs(var_h / media_h - 1) < 0.1)
        _checar('a Poisson acerta a cauda', lambda: abs(p_mais8_obs - p_mais8_teo) < 0.01)
        _checar('a capacidade cumpre os 5%',
                lambda: _stats.poisson.sf(capacidade, 4.2) < 0.05 <= _stats.poisson.sf(capacidade - 1, 4.2))
        _checar('p_mais8_teo e p_mais8_obs conferem',
                lambda: np.allclose([p_mais8_teo, p_mais8_obs], [0.02793, 0.027], atol=0.001))
      `,
    },
    {
      titulo: 'Quando a Poisson subestima o pico',
      enunciado: html`
        <p>
          Na vida real, a taxa muda de uma hora para outra: há a segunda-feira de manhã, o dia do boleto, a queda do
          sistema. O esqueleto traz em <code>horas_sd</code> outras 2.000 horas. A média continua perto de 4,2, mas a taxa
          varia. A equipe da etapa anterior dá conta?
        </p>
        <ul>
          <li>
            <strong><code>razao_var</code></strong>: a variância amostral de <code>horas_sd</code> dividida pela média dela.
            Numa Poisson, seria perto de 1;
          </li>
          <li>
            <strong><code>p_estouro_poisson</code></strong>: a probabilidade de passar de <code>capacidade</code> numa
            Poisson com a média de <code>horas_sd</code>;
          </li>
          <li>
            <strong><code>p_estouro_obs</code></strong>: a fração de <code>horas_sd</code> que passou de
            <code>capacidade</code>.
          </li>
        </ul>
      `,
      ...continuar(
        'horas_sd = gerar_chamados_hora(superdispersao=True)',
        py`
          razao_var = horas_sd.var(ddof=1) / horas_sd.mean()
          p_estouro_poisson = stats.poisson.sf(capacidade, horas_sd.mean())
          p_estouro_obs = np.mean(horas_sd > capacidade)
          print(f'variância ÷ média = {razao_var:.1f}')
          print(f'horas acima da capacidade: a Poisson promete {p_estouro_poisson:.1%}; '
                f'aconteceu em {p_estouro_obs:.1%}')
        `,
      ),
      dica: 'A razão é horas_sd.var(ddof=1) / horas_sd.mean(). As outras duas contas são as da etapa 2, com outra média.',
      verificacao: py`
        ${REF}
        _checar('a média continua perto de 4,2', lambda: abs(horas_sd.mean() - 4.2) < 0.3)
        _checar('a variância passa de 2 vezes a média', lambda: razao_var > 2)
        _checar('os estouros reais passam de 3 vezes a promessa da Poisson',
                lambda: p_estouro_obs > 3 * p_estouro_poisson)
        _checar('razao_var, p_estouro_poisson e p_estouro_obs conferem',
                lambda: np.allclose([razao_var, p_estouro_poisson, p_estouro_obs],
                                    [3.32, 0.0268, 0.119], rtol=0.03))
      `,
    },
    {
      titulo: 'O tempo entre chamados',
      enunciado: html`
        <p>
          Os mesmos 4,2 chamados por hora são λ = 0,07 por minuto. Quando as chegadas seguem uma Poisson, o tempo entre
          duas delas segue uma <strong>exponencial</strong> de média 1 ÷ λ.
        </p>
        <p>
          O telefone está mudo há 10 minutos. Um chamado está "para chegar"? O esqueleto traz em <code>intervalos</code>
          5.000 tempos de espera, em minutos. Crie:
        </p>
        <ul>
          <li><strong><code>media_int</code></strong>: a média dos intervalos;</li>
          <li><strong><code>p_10</code></strong>: a fração dos intervalos maiores que 10 minutos;</li>
          <li>
            <strong><code>p_20_dado_10</code></strong>: entre os que passaram de 10 minutos, a fração que passou de 20. É a
            chance de esperar <em>mais</em> 10;
          </li>
          <li><strong><code>p_10_teo</code></strong>: o valor da teoria para as duas, e<sup>−0,07 × 10</sup>.</li>
        </ul>
      `,
      ...continuar(
        'intervalos = gerar_intervalos()',
        py`
          media_int = intervalos.mean()
          p_10 = np.mean(intervalos > 10)
          p_20_dado_10 = np.sum(intervalos > 20) / np.sum(intervalos > 10)
          p_10_teo = np.exp(-0.07 * 10)
          print(f'média {media_int:.1f} min (1/λ = {1 / 0.07:.1f})')
          print(f'P(T > 10) = {p_10:.3f}; P(T > 20 | T > 10) = {p_20_dado_10:.3f}; teoria: {p_10_teo:.3f} nos dois')
        `,
      ),
      dica: 'A condicional é uma divisão de contagens: quantos passaram de 20 ÷ quantos passaram de 10. A teoria é np.exp(-0.7).',
      verificacao: py`
        ${REF}
        _checar('a média fica perto de 1/λ', lambda: abs(media_int - 1 / 0.07) < 0.6)
        _checar('sem memória: as duas probabilidades ficam perto da teoria',
                lambda: abs(p_10 - p_10_teo) < 0.02 and abs(p_20_dado_10 - p_10_teo) < 0.03)
      `,
    },
    {
      titulo: 'Taxas com poucos cliques',
      enunciado: html`
        <p>
          Agora, os anúncios. A loja tem 60, e quer saber que fração dos cliques de cada um vira venda. No mês 1, eles
          tiveram de 30 a 381 cliques. Um anúncio com 1 venda em 20 cliques vende mesmo 5%? No mês 2, cada um teve 2.000
          cliques, e dá para conferir as estimativas.
        </p>
        <p>
          O esqueleto traz a tabela <code>anuncios</code> e a taxa do mês 2, <code>taxa_mes2</code>. Puxe cada taxa para
          perto das outras:
        </p>
        <ol>
          <li>
            <strong><code>bruta</code></strong>: conversões ÷ cliques do mês 1;
          </li>
          <li>
            <strong><code>m</code></strong> e <strong><code>v</code></strong>: a média e a variância amostral de
            <code>bruta</code>. Delas saem <strong><code>k</code></strong> = m(1 − m) ÷ v − 1,
            <strong><code>a</code></strong> = m × k e <strong><code>b</code></strong> = (1 − m) × k. A Beta(a, b) descreve as
            taxas dos anúncios da loja: é a <strong>priori</strong>;
          </li>
          <li>
            <strong><code>encolhida</code></strong>: (conversões + a) ÷ (cliques + a + b);
          </li>
          <li>
            <strong><code>erro_bruta</code></strong> e <strong><code>erro_encolhida</code></strong>: a média da diferença
            absoluta entre cada estimativa e <code>taxa_mes2</code>.
          </li>
        </ol>
      `,
      ...continuar(
        py`
          anuncios, _taxa_real = gerar_anuncios()
          taxa_mes2 = anuncios['conversoes_mes2'] / anuncios['cliques_mes2']
          print(anuncios.head(), end='\n\n')
        `,
        py`
          bruta = anuncios['conversoes'] / anuncios['cliques']
          m = bruta.mean()
          v = bruta.var()
          k = m * (1 - m) / v - 1
          a = m * k
          b = (1 - m) * k
          encolhida = (anuncios['conversoes'] + a) / (anuncios['cliques'] + a + b)
          erro_bruta = (bruta - taxa_mes2).abs().mean()
          erro_encolhida = (encolhida - taxa_mes2).abs().mean()
          print(f'priori Beta({a:.2f}, {b:.2f}), média {a / (a + b):.2%}')
          print(f'erro contra o mês 2: taxa bruta {erro_bruta:.4f}; encolhida {erro_encolhida:.4f}')
        `,
      ),
      dica: 'O .var() do pandas já é o amostral. Contas entre colunas valem para os 60 anúncios de uma vez, como k = m * (1 - m) / v - 1 vale para números.',
      verificacao: py`
        ${REF}
        _checar('a média da priori é a média das taxas brutas', lambda: _perto(a / (a + b), np.mean(bruta), 1e-12))
        _checar('a encolhida fica sempre entre a bruta e a média da priori',
                lambda: np.all((np.minimum(bruta, a / (a + b)) - 1e-12 <= np.asarray(encolhida))
                               & (np.asarray(encolhida) <= np.maximum(bruta, a / (a + b)) + 1e-12)))
        _checar('encolher erra pelo menos 15% menos', lambda: erro_encolhida < 0.85 * erro_bruta)
        _checar('a, b, erro_bruta e erro_encolhida conferem',
                lambda: np.allclose([a, b, erro_bruta, erro_encolhida],
                                    [1.674, 43.82, 0.01217, 0.009795], rtol=0.01))
      `,
    },
    {
      titulo: 'O campeão por sorte',
      enunciado: html`
        <p>
          A loja vai pôr mais dinheiro no melhor anúncio. Mas qual é o melhor: o de maior taxa bruta ou o de maior taxa
          encolhida? O mês 2 responde. Crie:
        </p>
        <ul>
          <li>
            <strong><code>ib</code></strong> e <strong><code>ie</code></strong>: os índices da maior <code>bruta</code> e da
            maior <code>encolhida</code>;
          </li>
          <li>
            <strong><code>top_bruto</code></strong> e <strong><code>top_encolhido</code></strong>: os nomes desses dois
            anúncios, na coluna <code>anuncio</code>;
          </li>
          <li>
            <strong><code>info</code></strong>: um dicionário que leva cada um dos dois nomes à tupla (cliques do mês 1,
            taxa que o elegeu, taxa do mês 2). Os cliques são um <code>int</code>, e o campeão bruto vem primeiro.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: "bruta.idxmax() dá o índice da maior taxa, e anuncios.loc[i, 'anuncio'], o nome do anúncio i.",
      codigo: py`
        ib = bruta.idxmax()
        ie = encolhida.idxmax()
        top_bruto = anuncios.loc[ib, 'anuncio']
        top_encolhido = anuncios.loc[ie, 'anuncio']
        info = {
            top_bruto: (int(anuncios.loc[ib, 'cliques']), bruta[ib], taxa_mes2[ib]),
            top_encolhido: (int(anuncios.loc[ie, 'cliques']), encolhida[ie], taxa_mes2[ie]),
        }
        for nome, (cl, t1, t2) in info.items():
            print(f'{nome}: {cl} cliques no mês 1, taxa {t1:.1%}; no mês 2, {t2:.1%}')
      `,
      verificacao: py`
        ${REF}
        _checar('os campeões são diferentes', lambda: top_bruto != top_encolhido)
        _checar('o campeão bruto tinha menos de 100 cliques', lambda: info[top_bruto][0] < 100)
        _checar('no mês 2, o encolhido converte mais que o bruto',
                lambda: info[top_encolhido][2] > info[top_bruto][2])
        _checar('info confere',
                lambda: np.allclose([*info[top_bruto][1:], info[top_encolhido][1]], [0.1186, 0.032, 0.08847],
                                    atol=0.005))
      `,
    },
    {
      titulo: 'Intervalo de credibilidade',
      enunciado: html`
        <p>
          Uma taxa sozinha não diz quanto confiar nela. Depois dos cliques do mês 1, o que se sabe de cada anúncio é a
          Beta(a + conversões, b + cliques − conversões): a <strong>posteriori</strong>. O trecho entre os quantis 2,5% e
          97,5% dela é o intervalo de credibilidade de 95%.
        </p>
        <p>
          Como os dados são simulados, a taxa verdadeira é conhecida: está em <code>_taxa_real</code>. Veja quantas vezes o
          intervalo a contém, e compare com o intervalo de Wald, taxa ± 1,96 erro padrão. O esqueleto traz os dois
          parâmetros da posteriori, <code>post_a</code> e <code>post_b</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>lo</code></strong> e <strong><code>hi</code></strong>: os dois quantis da posteriori de cada
            anúncio;
          </li>
          <li>
            <strong><code>cob_cred</code></strong>: a fração dos anúncios com <code>_taxa_real</code> entre <code>lo</code> e
            <code>hi</code>;
          </li>
          <li>
            <strong><code>ep</code></strong>: o erro padrão da taxa bruta, √(taxa × (1 − taxa) ÷ cliques);
          </li>
          <li>
            <strong><code>cob_wald</code></strong>: a fração com <code>_taxa_real</code> dentro de <code>bruta</code> ± 1,96
            <code>ep</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          post_a = a + anuncios['conversoes']
          post_b = b + anuncios['cliques'] - anuncios['conversoes']
        `,
        py`
          lo = stats.beta.ppf(0.025, post_a, post_b)
          hi = stats.beta.ppf(0.975, post_a, post_b)
          cob_cred = np.mean((lo <= _taxa_real) & (_taxa_real <= hi))

          ep = np.sqrt(bruta * (1 - bruta) / anuncios['cliques'])
          cob_wald = np.mean((bruta - 1.96 * ep <= _taxa_real) & (_taxa_real <= bruta + 1.96 * ep))
          print(f'cobertura: credibilidade {cob_cred:.0%}; Wald {cob_wald:.0%} (prometido 95%)')
        `,
      ),
      dica: 'stats.beta.ppf(q, post_a, post_b) dá o quantil q dos 60 anúncios. A cobertura é a média de duas comparações juntas com &, cada uma entre parênteses.',
      verificacao: py`
        ${REF}
        _checar('o intervalo de credibilidade cobre pelo menos 90%', lambda: cob_cred >= 0.9)
        _checar('o de Wald cobre menos que ele', lambda: cob_wald < cob_cred)
        _checar('lo, hi e ep conferem',
                lambda: np.allclose([np.mean(lo), np.mean(hi), np.mean(ep)],
                                    [0.01753, 0.06502, 0.01318], rtol=0.01))
        _checar('cob_cred e cob_wald conferem',
                lambda: np.allclose([cob_cred, cob_wald], [0.95, 0.8167], atol=0.005))
      `,
    },
    {
      titulo: 'A chance de B ser melhor que A',
      enunciado: html`
        <p>
          Chegaram dois anúncios novos. O A teve 12 conversões em 300 cliques; o B, 9 em 150. Qual a chance de o B ser
          mesmo o melhor?
        </p>
        <p>
          Sorteie taxas possíveis para cada um e conte. A posteriori de cada anúncio é a da etapa anterior, com a mesma
          priori. Use o gerador <code>rb</code>, que o esqueleto cria, e sorteie primeiro as taxas de A. Crie:
        </p>
        <ul>
          <li>
            <strong><code>ta</code></strong> e <strong><code>tb</code></strong>: 20.000 sorteios da posteriori de A e 20.000
            da de B;
          </li>
          <li>
            <strong><code>p_b_melhor</code></strong>: a fração dos sorteios em que a taxa de B é a maior;
          </li>
          <li>
            <strong><code>ganho_esperado</code></strong>: a média de <code>tb - ta</code>.
          </li>
        </ul>
      `,
      ...continuar(
        'rb = np.random.RandomState(9)',
        py`
          ta = rb.beta(a + 12, b + 300 - 12, 20000)
          tb = rb.beta(a + 9, b + 150 - 9, 20000)
          p_b_melhor = np.mean(tb > ta)
          ganho_esperado = np.mean(tb - ta)
          print(f'taxas brutas: A {12 / 300:.1%}, B {9 / 150:.1%}')
          print(f'P(B melhor que A) = {p_b_melhor:.0%}; ganho esperado {ganho_esperado:+.2%}')
        `,
      ),
      dica: 'rb.beta(a + conversoes, b + cliques - conversoes, 20000) sorteia as taxas de um anúncio.',
      verificacao: py`
        ${REF}
        _checar('são 20.000 sorteios', lambda: len(ta) == len(tb) == 20000)
        _checar('B provavelmente é melhor, mas sem certeza (entre 60% e 90%)', lambda: 0.6 < p_b_melhor < 0.9)
        _checar('o ganho esperado é menor que a diferença das taxas brutas',
                lambda: ganho_esperado < 9 / 150 - 12 / 300)
        _checar('ganho_esperado confere',
                lambda: np.isclose(ganho_esperado, 0.01512, atol=0.001)
                and _perto(ganho_esperado, np.mean(np.subtract(tb, ta))))
      `,
    },
  ],
});
