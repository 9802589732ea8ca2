/*
 * Builds an eight-step Python exercise on choosing summaries for skewed latency data, and exports
 * the resulting figures as literals for the article. One seeded generator simulates a day of
 * requests, which the first step loads into df and lat; the next five split, group and resample
 * it, and the last two draw their own synthetic data. Later steps lean on names from earlier ones:
 * the second supplies timeout, media_sem and the stats import that the seventh needs too, and the
 * third supplies ok, which the sixth samples. So reordering can break them, and changed draws mean
 * recomputing medidas and checks.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Um dia de um serviço com dois públicos (cache e modelo), um servidor ruim e timeouts gravados como 30 s. */
const SETUP = py`
  import numpy as np
  import pandas as pd


  def gerar_latencias(semente=1, n=20000):
      r = np.random.RandomState(semente)
      servidor = r.choice(['s1', 's2', 's3', 's4', 's5'], n, p=[0.4, 0.25, 0.15, 0.12, 0.08])
      cache = r.rand(n) < 0.55
      do_cache = np.exp(r.normal(np.log(18), 0.25, n))
      do_modelo = np.exp(r.normal(np.log(140), 0.45, n))
      lentidao = pd.Series({'s1': 1.0, 's2': 1.1, 's3': 1.3, 's4': 1.0, 's5': 2.2})
      latencia = np.where(cache, do_cache, do_modelo) * lentidao[servidor].to_numpy()

      timeout = r.rand(n) < 0.004
      latencia[timeout] = 30000.0
      erro = (r.rand(n) < np.where(servidor == 's5', 0.06, 0.01)) | timeout
      return pd.DataFrame({
          'servidor': servidor,
          'cache': cache.astype(int),
          'latencia_ms': latencia.round(1),
          'erro': erro.astype(int),
      })
`;

/** O que as etapas medem, com as casas que o artigo cita. Os tempos são em milissegundos. */
export const medidas = {
  latencia: { media: 203, mediana: 32 },
  timeouts: 0.0037,
  semTimeouts: { media: 92.5, mediana: 31.7 },
  mediana: { cache: 19.9, modelo: 156.6 },
  p95: { doServico: 299, mediaDosServidores: 325, mediaPonderada: 285, maior: 550 },
  erros: { servidores: [0.0138, 0.0114, 0.0166, 0.0119, 0.0632], media: 0.0234, doServico: 0.0173 },
  /** Entre que valores fica o p95 de 20 latências, conforme o método. */
  p95De20: { de: 176.6, ate: 225.7 },
  /** A fração de lixo e, com ela, a média, a mediana, a média aparada, o desvio padrão e o MAD. */
  lixo: [
    [0, 99.5, 99.4, 99.5, 9.9, 9.6],
    [0.01, 10098, 99.5, 99.6, 99539, 9.8],
    [0.2, 200079, 102.3, 125089, 400160, 13.2],
    [0.45, 450055, 113.1, 437558, 497693, 39.4],
  ],
  /** Quanto variam de um dia para o outro a média e a mediana. */
  variacao: { normal: [0.009, 0.012], lognormal: [0.04, 0.04], pareto: [0.155, 0.023] },
} as const;

/**
 * Timeouts are written after the server multiplier, so each is exactly 30000 whichever server
 * handled it, which the second step's equality test needs. Simple means of per-server values
 * ignore traffic: s5 errs 6.32% of the time with about 8% of requests, pulling the mean of rates
 * to 2.34% against 1.73% overall. Trimming 10% of 1,000 readings drops 100 per end: ten bad values
 * vanish, but of 200, 100 survive among 800, so the mean nears 1,000,000 ÷ 8 = 125,000. The last
 * step reseeds per distribution, so its results don't depend on the order of GERADORES.
 */
export default montarProjeto({
  prefixo: 'ped',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O primeiro resumo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> o modelo de recomendação de uma loja virtual roda num serviço com cinco
          servidores. Quando a resposta demora, a vitrine aparece vazia e o cliente vai embora. A equipe quer um
          painel de latência que não minta, e você vai montar os números dele em oito etapas.
        </p>
        <p>
          Os dados são as 20.000 requisições de um dia simulado. Cada linha de <code>df</code> traz o
          <code>servidor</code>, se a resposta veio do <code>cache</code> (1) ou precisou do modelo (0), a
          latência em milissegundos (<code>latencia_ms</code>) e se houve <code>erro</code> (1).
        </p>
        <p><strong>Esta etapa:</strong> resuma a coluna <code>lat</code>. Crie:</p>
        <ul>
          <li>
            <strong><code>resumo</code></strong>: um dicionário com <code>'media'</code>,
            <code>'mediana'</code>, <code>'p95'</code> e <code>'p99'</code> (os percentis 95 e 99) e
            <code>'dp'</code> (o desvio padrão amostral);
          </li>
          <li><strong><code>razao</code></strong>: a média dividida pela mediana.</li>
        </ul>
        <p>Se a média fosse um bom resumo, a razão ficaria perto de 1.</p>
      `,
      ...continuar(
        py`
          df = gerar_latencias()
          lat = df['latencia_ms']
          print(df.head())
        `,
        py`
          resumo = {
              'media': lat.mean(),
              'mediana': lat.median(),
              'p95': lat.quantile(0.95),
              'p99': lat.quantile(0.99),
              'dp': lat.std(),
          }
          razao = resumo['media'] / resumo['mediana']
          print({nome: round(v, 1) for nome, v in resumo.items()}, f'| média ÷ mediana = {razao:.1f}')
        `,
      ),
      dica: 'Cinco chamadas do pandas bastam: lat.mean(), lat.median(), lat.quantile(0.95), lat.quantile(0.99) e lat.std().',
      verificacao: py`
        ${REF}
        _checar('o resumo tem as 5 medidas', lambda: set(resumo) == {'media', 'mediana', 'p95', 'p99', 'dp'})
        _checar('o desvio é o amostral do pandas', lambda: _perto(resumo['dp'], lat.std(), 0.02))
        _checar('a média passa de 5 vezes a mediana', lambda: razao > 5)
        _checar('e o desvio passa até do p99', lambda: resumo['dp'] > resumo['p99'])
        _checar('resumo e razao conferem',
                lambda: np.allclose([resumo['p95'], resumo['p99'], razao], [299.1, 516.9, 6.33], rtol=0.01))
      `,
    },
    {
      titulo: 'Os timeouts de 30 segundos',
      enunciado: html`
        <p>
          Uma média seis vezes maior que a mediana pede explicação. Ela está no sistema de registro: quando uma
          requisição estoura o tempo, ele grava 30.000 ms. O esqueleto já marca essas linhas em
          <code>timeout</code>. Crie:
        </p>
        <ul>
          <li><strong><code>frac_timeout</code></strong>: a fração das requisições que são timeouts;</li>
          <li>
            <strong><code>media_sem</code></strong> e <strong><code>mediana_sem</code></strong>: a média e a
            mediana da latência sem os timeouts;
          </li>
          <li>
            <strong><code>aparada</code></strong>: a média aparada em 5% de <em>todas</em> as latências, com
            <code>stats.trim_mean(lat, 0.05)</code>. Ela descarta os 5% menores e os 5% maiores valores.
          </li>
        </ul>
        <p>
          Tirar os timeouts da média não é escondê-los: eles são a pior experiência do cliente e merecem um número
          só deles no painel.
        </p>
      `,
      ...continuar(
        py`
          from scipy import stats

          timeout = lat == 30000
        `,
        py`
          frac_timeout = timeout.mean()
          media_sem = lat[~timeout].mean()
          mediana_sem = lat[~timeout].median()
          aparada = stats.trim_mean(lat, 0.05)
          print(f'{frac_timeout:.2%} de timeouts')
          print(f"média: com eles {resumo['media']:.1f}; sem eles {media_sem:.1f}; aparada 5% {aparada:.1f}")
          print(f"mediana: com eles {resumo['mediana']:.1f}; sem eles {mediana_sem:.1f}")
        `,
      ),
      dica: 'A média de uma série de True e False é a fração de True, e lat[~timeout] são as latências sem os timeouts.',
      verificacao: py`
        ${REF}
        _lat = gerar_latencias()['latencia_ms']
        _checar('menos de 1% são timeouts', lambda: 0 < frac_timeout < 0.01)
        _checar('esses poucos timeouts mais que dobram a média', lambda: _lat.mean() > 2 * media_sem)
        _checar('a mediana quase não se mexe', lambda: abs(_lat.median() - mediana_sem) < 1)
        _checar('a média aparada fica perto da média sem timeouts',
                lambda: abs(aparada - media_sem) < 0.2 * media_sem)
        _checar('frac_timeout, media_sem e aparada conferem',
                lambda: np.allclose([frac_timeout, media_sem, aparada], [0.0037, 92.5, 80.8], rtol=0.02))
      `,
    },
    {
      titulo: 'Dois mundos numa coluna',
      enunciado: html`
        <p>
          Mesmo sem os timeouts, a média ainda é quase o triplo da mediana. Desta vez não há valores estranhos: a
          coluna mistura duas populações, as respostas que já estavam prontas no cache e as que o modelo precisou
          calcular. O esqueleto separa em <code>ok</code> as linhas sem timeout. Crie:
        </p>
        <ul>
          <li>
            <strong><code>mediana_cache</code></strong>: um dicionário que leva cada valor da coluna
            <code>cache</code> (0 e 1) à mediana da latência desse grupo em <code>ok</code>;
          </li>
          <li>
            <strong><code>perto_da_media</code></strong>: a fração das linhas de <code>ok</code> com latência
            entre 0,8 e 1,2 vezes <code>media_sem</code>, limites incluídos.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          ok = df[~timeout]
        `,
        py`
          mediana_cache = ok.groupby('cache')['latencia_ms'].median().to_dict()
          perto_da_media = ok['latencia_ms'].between(0.8 * media_sem, 1.2 * media_sem).mean()
          print(f'mediana: do cache {mediana_cache[1]:.1f} ms; do modelo {mediana_cache[0]:.1f} ms')
          print(f'só {perto_da_media:.1%} das requisições ficam perto da média de {media_sem:.1f} ms')
        `,
      ),
      dica: "Agrupe ok por 'cache', tire a mediana da latência e termine com .to_dict(). Para a fração, .between(a, b) já inclui os limites.",
      verificacao: py`
        ${REF}
        _checar('o cache responde em menos de um quinto do tempo do modelo',
                lambda: mediana_cache[1] < 0.2 * mediana_cache[0])
        _checar('menos de 15% das requisições ficam perto da média', lambda: perto_da_media < 0.15)
        _checar('mediana_cache e perto_da_media conferem',
                lambda: np.allclose([mediana_cache[0], mediana_cache[1], perto_da_media],
                                    [157, 19.9, 0.0834], rtol=0.02))
      `,
    },
    {
      titulo: 'A média dos p95',
      enunciado: html`
        <p>
          Cada servidor já calcula o próprio p95, a latência que 95% das requisições não ultrapassam. É tentador tirar a
          média dos cinco e chamar de p95 do serviço. Veja quanto ela erra, usando todas as requisições, timeouts
          incluídos. Crie:
        </p>
        <ul>
          <li><strong><code>p95_serv</code></strong>: um dicionário que leva cada servidor ao seu p95;</li>
          <li><strong><code>media_p95</code></strong>: a média simples desses cinco valores;</li>
          <li><strong><code>p95_global</code></strong>: o p95 de <code>lat</code> inteira.</li>
        </ul>
        <p>
          Percentis não se combinam por média. Junte os dados brutos, ou histogramas com as mesmas faixas, e tire o
          percentil no fim.
        </p>
      `,
      esqueleto: '',
      dica: "df.groupby('servidor')['latencia_ms'].quantile(0.95).to_dict() dá os cinco p95 de uma vez.",
      codigo: py`
        p95_serv = df.groupby('servidor')['latencia_ms'].quantile(0.95).to_dict()
        media_p95 = sum(p95_serv.values()) / len(p95_serv)
        p95_global = lat.quantile(0.95)
        print({servidor: round(v, 1) for servidor, v in p95_serv.items()})
        print(f'média dos p95 {media_p95:.1f} ms; p95 de verdade {p95_global:.1f} ms')
      `,
      verificacao: py`
        ${REF}
        _checar('são 5 servidores', lambda: len(p95_serv) == 5)
        _checar('a média dos p95 erra o p95 global em mais de 5%',
                lambda: abs(media_p95 - p95_global) > 0.05 * p95_global)
        _checar('p95_serv, media_p95 e p95_global conferem',
                lambda: np.allclose([p95_serv['s5'], media_p95, p95_global], [549.6, 325, 299.1], rtol=0.01))
      `,
    },
    {
      titulo: 'A média das taxas',
      enunciado: html`
        <p>
          O mesmo cuidado vale para taxas. O painel mostra a taxa de erro de cada servidor, e alguém quer a do
          serviço inteiro. Crie:
        </p>
        <ul>
          <li>
            <strong><code>taxa_serv</code></strong>: um dicionário que leva cada servidor à média de
            <code>erro</code> nas linhas dele;
          </li>
          <li><strong><code>media_taxas</code></strong>: a média simples dessas cinco taxas;</li>
          <li>
            <strong><code>taxa_global</code></strong>: o total de erros dividido pelo número de requisições;
          </li>
          <li>
            <strong><code>volume</code></strong>: um dicionário que leva cada servidor à sua fração das
            requisições.
          </li>
        </ul>
        <p>Ao ver o resultado, procure o servidor que separa as duas contas.</p>
      `,
      esqueleto: '',
      dica: "A média de uma coluna de 0 e 1 já é uma taxa. Para as frações, use df['servidor'].value_counts(normalize=True).",
      codigo: py`
        taxa_serv = df.groupby('servidor')['erro'].mean().to_dict()
        media_taxas = sum(taxa_serv.values()) / len(taxa_serv)
        taxa_global = df['erro'].sum() / len(df)
        volume = df['servidor'].value_counts(normalize=True).to_dict()
        for servidor, taxa in taxa_serv.items():
            print(f'{servidor}: {taxa:.2%} ({volume[servidor]:.0%} do volume)')
        print(f'média das taxas {media_taxas:.2%}; taxa global {taxa_global:.2%}')
      `,
      verificacao: py`
        ${REF}
        _checar('volume traz frações, que somam 1', lambda: _perto(sum(dict(volume).values()), 1))
        _checar('a taxa global é a média ponderada pelo volume',
                lambda: _perto(taxa_global, sum(taxa_serv[s] * parte for s, parte in volume.items()), 1e-9))
        _checar('a média simples das taxas passa da global em mais de 20%',
                lambda: media_taxas > 1.2 * taxa_global)
        _checar('media_taxas e taxa_global conferem',
                lambda: np.allclose([media_taxas, taxa_global], [0.0234, 0.0173], rtol=0.02))
      `,
    },
    {
      titulo: 'Qual p95?',
      enunciado: html`
        <p>
          "O p95" não é um número só. Quando a posição cai entre dois valores, cada método escolhe um jeito de
          decidir, e sistemas diferentes usam métodos diferentes. O esqueleto sorteia duas amostras de
          <code>ok</code>: <code>pequena</code>, com 20 latências, e <code>grande</code>, com 2.000. Crie:
        </p>
        <ul>
          <li>
            <strong><code>p95_metodos</code></strong>: um dicionário com as chaves <code>20</code> e
            <code>2000</code>. Cada uma leva a outro dicionário, do nome do método ao p95 da amostra por esse
            método, para todos os <code>METODOS</code>;
          </li>
          <li>
            <strong><code>amplitude</code></strong>: um dicionário com as mesmas chaves. O valor é (o maior dos
            sete p95 − o menor) ÷ a mediana dos sete.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          METODOS = ['linear', 'lower', 'higher', 'nearest', 'hazen', 'weibull', 'median_unbiased']
          rq = np.random.RandomState(3)
          pequena = rq.choice(ok['latencia_ms'], 20, replace=False)
          grande = rq.choice(ok['latencia_ms'], 2000, replace=False)
        `,
        py`
          p95_metodos = {}
          amplitude = {}
          for amostra in [pequena, grande]:
              n = len(amostra)
              p95_metodos[n] = {m: float(np.quantile(amostra, 0.95, method=m)) for m in METODOS}
              valores = list(p95_metodos[n].values())
              amplitude[n] = (max(valores) - min(valores)) / np.median(valores)
              print(n, {m: round(v, 1) for m, v in p95_metodos[n].items()}, f'| amplitude {amplitude[n]:.1%}')
        `,
      ),
      dica: 'np.quantile(amostra, 0.95, method=m) calcula o p95 pelo método m. Repita para cada método e cada amostra.',
      verificacao: py`
        ${REF}
        _checar('o padrão do numpy é o linear, igual ao do pandas',
                lambda: _perto(p95_metodos[20]['linear'], pd.Series(pequena).quantile(0.95), 1e-9))
        _checar('com 20 valores, os métodos discordam em mais de 15%', lambda: amplitude[20] > 0.15)
        _checar('com 2.000, em menos de 2%', lambda: amplitude[2000] < 0.02)
        _checar('amplitude confere',
                lambda: np.allclose([amplitude[20], amplitude[2000]], [0.2441, 0.009649], atol=0.001))
      `,
    },
    {
      titulo: 'Quanto lixo cada medida aguenta',
      enunciado: html`
        <p>
          O <strong>ponto de ruptura</strong> de uma medida é a menor fração de valores absurdos capaz de levá-la
          para qualquer lugar. Aqui você o mede: o esqueleto traz em <code>base</code> 1.000 leituras normais de um
          sensor, com média 100 e desvio 10.
        </p>
        <p>
          Para cada fração de lixo 0, 0.01, 0.2 e 0.45, faça uma cópia de <code>base</code> e troque por 1.000.000
          as primeiras leituras da cópia, nessa fração (nenhuma, 10, 200 e 450). Guarde em
          <strong><code>ruptura[fração]</code></strong> um dicionário com:
        </p>
        <ul>
          <li><code>'media'</code> e <code>'mediana'</code>;</li>
          <li><code>'aparada10'</code>: a média aparada em 10%, com <code>stats.trim_mean</code>;</li>
          <li><code>'dp'</code>: o desvio padrão amostral (<code>ddof=1</code>);</li>
          <li>
            <code>'mad'</code>: 1.4826 vezes a mediana das distâncias até a mediana. Em dados normais, esse fator
            deixa o MAD igual ao desvio padrão.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          base = np.random.RandomState(0).normal(100, 10, 1000)
          ruptura = {}
        `,
        py`
          for fracao in [0, 0.01, 0.2, 0.45]:
              x = base.copy()
              x[:int(fracao * 1000)] = 1_000_000
              mediana = np.median(x)
              ruptura[fracao] = {
                  'media': x.mean(),
                  'mediana': mediana,
                  'aparada10': stats.trim_mean(x, 0.1),
                  'dp': x.std(ddof=1),
                  'mad': 1.4826 * np.median(np.abs(x - mediana)),
              }
              print(f'{fracao:.0%} de lixo:', {nome: round(v, 1) for nome, v in ruptura[fracao].items()})
        `,
      ),
      dica: 'Com x = base.copy(), a linha x[:int(fracao * 1000)] = 1_000_000 põe o lixo sem estragar a base.',
      verificacao: py`
        ${REF}
        _checar('1% de lixo já destrói a média e o desvio',
                lambda: ruptura[0.01]['media'] > 50 * ruptura[0]['media'] and ruptura[0.01]['dp'] > 1000)
        _checar('a média aparada em 10% aguenta 1%, mas não 20%',
                lambda: abs(ruptura[0.01]['aparada10'] - 100) < 2 and ruptura[0.2]['aparada10'] > 1000)
        _checar('a mediana aguenta 45%', lambda: ruptura[0.45]['mediana'] < 150)
        _checar('o MAD aguenta 20%', lambda: ruptura[0.2]['mad'] < 20)
        _checar('aparada10 e mad conferem',
                lambda: np.allclose([ruptura[0.2]['aparada10'], ruptura[0]['mad']], [125089, 9.62], rtol=0.02))
        _checar('dp confere: é o desvio amostral', lambda: np.isclose(ruptura[0]['dp'], 9.8753, rtol=1e-4))
      `,
    },
    {
      titulo: 'Quando a média nem se estabiliza',
      enunciado: html`
        <p>
          Última pergunta do painel: a média de hoje vale para amanhã? Depende da cauda. O esqueleto traz três
          <code>GERADORES</code>, e cada um sorteia os 1.000 valores de um dia. A Pareto com α = 1,5 tem média, mas a
          variância dela é infinita.
        </p>
        <p>
          Para cada distribuição, comece um gerador novo com <code>np.random.RandomState(1)</code> e sorteie com ele
          500 dias. Calcule a média e a mediana de cada dia. Guarde em
          <strong><code>cv_dias[nome]</code></strong> um par: o coeficiente de variação (desvio padrão populacional ÷
          média) das 500 médias e o das 500 medianas.
        </p>
        <p>Com isso, o painel está pronto: você sabe que número mostrar e por quê.</p>
      `,
      ...continuar(
        py`
          GERADORES = {
              'normal': lambda r: r.normal(100, 30, 1000),
              'lognormal': lambda r: np.exp(r.normal(4.5, 1.0, 1000)),
              'pareto': lambda r: (r.pareto(1.5, 1000) + 1) * 50,
          }
          cv_dias = {}
        `,
        py`
          for nome, sortear_dia in GERADORES.items():
              r = np.random.RandomState(1)
              dias = np.array([sortear_dia(r) for _ in range(500)])
              medias = dias.mean(axis=1)
              medianas = np.median(dias, axis=1)
              cv_dias[nome] = (medias.std() / medias.mean(), medianas.std() / medianas.mean())
              print(f'{nome:>9}: a média varia {cv_dias[nome][0]:.1%} de um dia para o outro; '
                    f'a mediana, {cv_dias[nome][1]:.1%}')
        `,
      ),
      dica: 'Junte os 500 dias numa matriz: dias.mean(axis=1) e np.median(dias, axis=1) dão um valor por dia.',
      verificacao: py`
        ${REF}
        _checar('na normal, a média é a mais estável', lambda: cv_dias['normal'][0] < cv_dias['normal'][1])
        _checar('na Pareto, a média varia mais de 10%', lambda: cv_dias['pareto'][0] > 0.1)
        _checar('e a mediana varia menos de um quarto disso',
                lambda: cv_dias['pareto'][1] < cv_dias['pareto'][0] / 4)
        _checar('cv_dias confere',
                lambda: np.allclose([cv_dias['normal'][0], cv_dias['pareto'][0], cv_dias['pareto'][1]],
                                    [0.00925, 0.155, 0.0225], rtol=0.05))
      `,
    },
  ],
});
