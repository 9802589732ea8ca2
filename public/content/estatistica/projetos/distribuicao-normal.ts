/*
 * Builds an eight-step Python exercise on when the normal distribution can be trusted, and exports
 * the figures it yields as literals for the article. The Python setup supplies two seeded
 * generators; the steps turn their output, or draws from their own seeded streams, into named
 * results that the checks compare with fixed numbers. Names carry over between steps: the sixth
 * reads RUIDOS from the fifth's starter code, so those two must keep their order. Nothing links
 * medidas to the Python, so a new seed, sample size or parameter means recomputing both medidas
 * and the expected values in the checks.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Uma linha de envase, em que a normal vale, e uma oficina com tempos de reparo de cauda longa. */
const SETUP = py`
  import numpy as np
  import pandas as pd
  from scipy import stats


  def gerar_envase(semente=1, n=5000, media=1003.0, desvio=4.0):
      return np.random.RandomState(semente).normal(media, desvio, n).round(2)


  def gerar_reparos(semente=2, n=1, dias=1):
      return np.exp(np.random.RandomState(semente).normal(np.log(45), 1.0, (dias, n))).round(1)
`;

/** O que as etapas medem, com as casas que o artigo cita. */
export const medidas = {
  carta: { de: 997.63, ate: 1008.37, falsos: 0.0027, desregulada: 0.418, horasAteOAlarme: 2.4 },
  /** A assimetria da média diária, conforme o número de reparos por dia. */
  assimetria: { 1: 6.51, 5: 2.78, 30: 1.07, 200: 0.41 },
  /** Em que % das amostras o intervalo de 95% contém a média verdadeira. */
  cobertura: { com30: 88.2, com200: 92.9 },
  /** A fração das leituras com |z| > 3, e quantos alarmes falsos ela dá por dia. */
  alemDeTres: { normal: 0.002675, t3: 0.014325 },
  alarmesPorDia: { normal: 4, t3: 21 },
  quantisDaT3: [-6, 6.7],
  reparos: { assimetria: 5.89, noLog: -0.02, mediana: 44.7, media: 75, voltaMediana: 45.1, voltaMedia: 75.1 },
} as const;

/**
 * The control limits sit 3 × 4 ÷ √5 ≈ 5.37 g from 1003, so a machine averaging 1008 g is still
 * inside 1008.37: 41.8% of hours alarm, one per 2.4 h. The fourth step's last check uses one row,
 * 0.7 and 2.7 above the true mean: with ddof=1 the standard error is 1 and 1.7 < 1.96 counts as
 * covered; with ddof=0 it is 0.71 and the row misses. In the Shapiro step rs is one running
 * stream, so reordering the sizes or drawing extra shifts the fractions, and one flipped rejection
 * in 100 already exceeds the 0.005 tolerance.
 */
export default montarProjeto({
  prefixo: 'pdn',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Dentro da especificação',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> você cuida dos dados de uma fábrica. A linha de envase enche pacotes de 1 kg, e
          ali a normal funciona bem. A oficina conserta as máquinas, e ali ela engana. Em oito etapas, você vai
          descobrir quando confiar nela.
        </p>
        <p>
          Comece pela linha. Um pacote é aceito com 995 g a 1.010 g. O processo está regulado em 1.003 g, com desvio
          padrão de 4 g. O esqueleto pesa 5.000 pacotes e guarda tudo em <code>pesos</code>.
        </p>
        <p><strong>Esta etapa:</strong> preveja quantos pacotes saem da especificação e confira. Crie:</p>
        <ul>
          <li>
            <strong><code>z_inf</code></strong> e <strong><code>z_sup</code></strong>: os z-scores dos limites 995 e
            1010, com a média (1.003 g) e o desvio (4 g) do processo;
          </li>
          <li>
            <strong><code>fora_prevista</code></strong>: a área da normal padrão abaixo de <code>z_inf</code> mais a
            área acima de <code>z_sup</code>;
          </li>
          <li>
            <strong><code>fora_observada</code></strong>: a fração de <code>pesos</code> abaixo de 995 ou acima de
            1010.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          pesos = gerar_envase()
          print(pd.Series(pesos).describe().round(2))
        `,
        py`
          z_inf = (995 - 1003) / 4
          z_sup = (1010 - 1003) / 4
          fora_prevista = stats.norm.cdf(z_inf) + stats.norm.sf(z_sup)
          fora_observada = np.mean((pesos < 995) | (pesos > 1010))
          print(f'z dos limites: {z_inf:.2f} e {z_sup:.2f}')
          print(f'fora da especificação: previsto {fora_prevista:.2%}; observado {fora_observada:.2%}')
        `,
      ),
      dica: 'stats.norm.cdf(z) é a área à esquerda de z, e stats.norm.sf(z), a da direita.',
      verificacao: py`
        ${REF}
        _checar('os z conferem', lambda: _perto(z_inf, -2) and _perto(z_sup, 1.75))
        _checar('a previsão da normal confere', lambda: _perto(fora_prevista, 0.0228 + 0.0401, 0.0005))
        _checar('a observada fica a menos de 1 ponto da prevista',
                lambda: abs(fora_observada - fora_prevista) < 0.01)
      `,
    },
    {
      titulo: 'A carta de controle',
      enunciado: html`
        <p>
          Um dia a máquina desregula. Como perceber antes do cliente? De hora em hora, o operador pesa 5 pacotes e
          tira a média. Ela varia menos que um pacote sozinho: o desvio dela é 4 ÷ √5. A <strong>carta de
          controle</strong> dá o alarme quando a média sai de 1003 ± 3 × 4 ÷ √5.
        </p>
        <p>
          O esqueleto traz <code>medias_de_5(p)</code>, que junta os pesos de 5 em 5 e devolve as médias. Crie:
        </p>
        <ul>
          <li><strong><code>lic</code></strong> e <strong><code>lsc</code></strong>: os limites de baixo e de cima;</li>
          <li>
            <strong><code>fora(medias)</code></strong>: uma função que devolve a fração das médias abaixo de
            <code>lic</code> ou acima de <code>lsc</code>;
          </li>
          <li>
            <strong><code>alarme_ok</code></strong>: essa fração em 20.000 horas com a máquina regulada. Os pesos são
            <code>gerar_envase(3, 100000)</code>;
          </li>
          <li>
            <strong><code>alarme_desvio</code></strong>: a mesma fração com a máquina em 1.008 g. Os pesos são
            <code>gerar_envase(4, 100000, media=1008)</code>;
          </li>
          <li>
            <strong><code>horas_ate_alarme</code></strong>: quantas horas passam, em média, até o alarme da máquina
            desregulada, 1 ÷ <code>alarme_desvio</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          def medias_de_5(p):
              return p.reshape(-1, 5).mean(axis=1)
        `,
        py`
          lic = 1003 - 3 * 4 / np.sqrt(5)
          lsc = 1003 + 3 * 4 / np.sqrt(5)

          def fora(medias):
              return np.mean((medias < lic) | (medias > lsc))

          alarme_ok = fora(medias_de_5(gerar_envase(3, 100000)))
          alarme_desvio = fora(medias_de_5(gerar_envase(4, 100000, media=1008)))
          horas_ate_alarme = 1 / alarme_desvio
          print(f'limites: {lic:.2f} a {lsc:.2f} g')
          print(f'alarmes falsos: {alarme_ok:.2%} das horas; com a máquina em 1.008 g: '
                f'{alarme_desvio:.1%} das horas (um alarme a cada {horas_ate_alarme:.1f} h)')
        `,
      ),
      dica: 'Em fora, junte as duas comparações com |, cada uma entre parênteses, e tire a média do resultado.',
      verificacao: py`
        ${REF}
        _checar('os limites conferem', lambda: _perto(lsc - lic, 6 * 4 / np.sqrt(5), 1e-9))
        _checar('alarmes falsos perto dos 0,27% da normal', lambda: abs(alarme_ok - 0.0027) < 0.0005)
        _checar('a desregulagem de 5 g dispara em mais de 38% das horas', lambda: alarme_desvio > 0.38)
        _checar('alarme_desvio e horas_ate_alarme conferem',
                lambda: np.allclose([alarme_desvio, horas_ate_alarme], [0.418, 2.39], rtol=0.03))
      `,
    },
    {
      titulo: 'A média vira normal, aos poucos',
      enunciado: html`
        <p>
          Agora, a oficina. Metade dos reparos leva até 45 minutos, mas alguns levam o dia todo: a cauda à direita é
          longa. O teorema central do limite promete que a média de muitos reparos se aproxima da normal. Quantos são
          "muitos"?
        </p>
        <p>
          Meça com a <strong>assimetria</strong>, que é 0 na normal e positiva quando a cauda está à direita.
          <code>gerar_reparos(2, n, 20000)</code> simula 20.000 dias com n reparos cada: uma linha por dia, uma coluna
          por reparo.
        </p>
        <p>
          Preencha o dicionário <strong><code>assimetria</code></strong> para n = 1, 5, 30 e 200. Cada n leva à
          assimetria das médias diárias, calculada com <code>stats.skew</code>.
        </p>
      `,
      ...continuar(
        py`
          assimetria = {}
        `,
        py`
          for n in [1, 5, 30, 200]:
              medias = gerar_reparos(2, n, 20000).mean(axis=1)
              assimetria[n] = float(stats.skew(medias))
          print({n: round(a, 2) for n, a in assimetria.items()})
        `,
      ),
      dica: 'A média de cada dia é a média de cada linha: .mean(axis=1).',
      verificacao: py`
        ${REF}
        _checar('a assimetria cai sempre que n cresce',
                lambda: assimetria[1] > assimetria[5] > assimetria[30] > assimetria[200])
        _checar('com 30 reparos, a média ainda é bem assimétrica (acima de 0,8)', lambda: assimetria[30] > 0.8)
        _checar('assimetria confere',
                lambda: np.allclose([assimetria[5], assimetria[30], assimetria[200]],
                                    [2.78, 1.07, 0.411], rtol=0.03))
      `,
    },
    {
      titulo: 'O mito do n = 30',
      enunciado: html`
        <p>
          Muita gente aprende que 30 dados bastam para usar a normal. Ponha a regra à prova. O intervalo de 95% da média
          é m ± 1,96 erro padrão. Se ele cumprisse o que promete, conteria a média verdadeira em 95% das amostras.
        </p>
        <p>
          Aqui a média verdadeira é conhecida: o esqueleto a guarda em <code>media_real</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>cobertura(A)</code></strong>: cada linha de <code>A</code> é uma amostra. Calcule a média m
            e o erro padrão dela: o desvio amostral (<code>ddof=1</code>) dividido pela raiz do número de colunas.
            Devolva a fração das linhas em que |m − <code>media_real</code>| é menor que 1,96 erro padrão;
          </li>
          <li>
            <strong><code>cobertura_30</code></strong>: a cobertura de <code>gerar_reparos(5, 30, 3000)</code>, que são
            3.000 amostras de 30 reparos;
          </li>
          <li>
            <strong><code>cobertura_200</code></strong>: a de <code>gerar_reparos(6, 200, 3000)</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        media_real = 45 * np.exp(0.5)

        def cobertura(A):
            pass
      `,
      dica: 'A.mean(axis=1) e A.std(axis=1, ddof=1) dão um valor por amostra, e A.shape[1] é o número de colunas.',
      codigo: py`
        media_real = 45 * np.exp(0.5)

        def cobertura(A):
            m = A.mean(axis=1)
            erro_padrao = A.std(axis=1, ddof=1) / np.sqrt(A.shape[1])
            return np.mean(np.abs(m - media_real) < 1.96 * erro_padrao)

        cobertura_30 = cobertura(gerar_reparos(5, 30, 3000))
        cobertura_200 = cobertura(gerar_reparos(6, 200, 3000))
        print(f'o intervalo de "95%" acerta: {cobertura_30:.1%} com 30 reparos; {cobertura_200:.1%} com 200')
      `,
      verificacao: py`
        ${REF}
        _real = 45 * np.exp(0.5)
        _checar('com 30 reparos, cobre menos de 90%', lambda: cobertura_30 < 0.9)
        _checar('com 200, melhora, mas ainda fica abaixo de 95%', lambda: cobertura_30 < cobertura_200 < 0.95)
        _checar('cobertura_30 e cobertura_200 conferem',
                lambda: np.allclose([cobertura_30, cobertura_200], [0.882, 0.9287], atol=0.005))
        _checar('o erro padrão usa o desvio amostral',
                lambda: _perto(cobertura(np.array([[_real + 0.7, _real + 2.7]])), 1))
      `,
    },
    {
      titulo: 'Caudas que a normal não vê',
      enunciado: html`
        <p>
          A oficina instalou um sensor de vibração que faz uma leitura por minuto. O alarme proposto é o de sempre:
          |z| &gt; 3. Na normal, isso acontece em 0,27% das leituras. E se o ruído do sensor tiver mais valores extremos
          que a normal?
        </p>
        <p>
          O esqueleto traz em <code>RUIDOS</code> 200.000 leituras de cada tipo: <code>'normal'</code> e
          <code>'t3'</code>, uma t de Student com 3 graus de liberdade, de cauda pesada. Nenhuma tem defeito de máquina:
          todo alarme é falso. Crie dois dicionários, com o nome do ruído como chave:
        </p>
        <ul>
          <li>
            <strong><code>frac_z3</code></strong>: a fração das leituras com |z| &gt; 3, em que z usa a média e o desvio
            populacional das próprias leituras;
          </li>
          <li>
            <strong><code>alarmes_dia</code></strong>: quantos alarmes falsos isso dá por dia, com 1.440 leituras.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          rt = np.random.RandomState(7)
          RUIDOS = {'normal': rt.normal(size=200000), 't3': rt.standard_t(3, 200000)}
        `,
        py`
          frac_z3 = {}
          alarmes_dia = {}
          for nome, x in RUIDOS.items():
              z = (x - x.mean()) / x.std()
              frac_z3[nome] = np.mean(np.abs(z) > 3)
              alarmes_dia[nome] = frac_z3[nome] * 1440
              print(f'{nome:>6}: {frac_z3[nome]:.3%} com |z| > 3, uns {alarmes_dia[nome]:.1f} alarmes falsos por dia')
        `,
      ),
      dica: 'Percorra RUIDOS.items(). O .std() de um array do numpy já é o populacional.',
      verificacao: py`
        ${REF}
        _checar('com ruído normal, a regra cumpre os 0,27%', lambda: _perto(frac_z3['normal'], 0.0027, 0.0005))
        _checar('com cauda pesada, dispara mais de 4 vezes isso', lambda: frac_z3['t3'] > 4 * 0.0027)
        _checar('alarmes_dia confere',
                lambda: np.allclose([alarmes_dia['normal'], alarmes_dia['t3']], [3.85, 20.6], rtol=0.03))
      `,
    },
    {
      titulo: 'O gráfico QQ em números',
      enunciado: html`
        <p>
          Dava para ver essa cauda antes de ligar o alarme? Dava, com um <strong>gráfico QQ</strong>. Ele ordena os dados
          e põe cada um contra o valor que a normal teria naquela posição. Se os dados são normais, os pontos caem numa
          reta. Aqui você lê o gráfico em dois números.
        </p>
        <p>
          Use as primeiras 2.000 leituras de cada ruído, padronizadas com a média e o desvio populacional delas mesmas. Crie:
        </p>
        <ul>
          <li>
            <strong><code>teo</code></strong>: os 2.000 quantis da normal, <code>stats.norm.ppf</code> de (i − 0,5) ÷ 2000
            para i de 1 a 2000;
          </li>
          <li>
            <strong><code>qq</code></strong>: um dicionário que leva cada ruído ao par de quantis 0,001 e 0,999 dos z, com
            <code>np.quantile</code>. Na normal, eles ficam em ±3,09;
          </li>
          <li>
            <strong><code>r_qq</code></strong>: um dicionário que leva cada ruído à correlação entre os z ordenados e
            <code>teo</code>. Quanto mais perto de 1, mais reto o gráfico.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'np.arange(1, 2001) dá os valores de i, e np.corrcoef(a, b)[0, 1], a correlação.',
      codigo: py`
        teo = stats.norm.ppf((np.arange(1, 2001) - 0.5) / 2000)
        qq = {}
        r_qq = {}
        for nome, x in RUIDOS.items():
            x = x[:2000]
            z = np.sort((x - x.mean()) / x.std())
            qq[nome] = tuple(np.quantile(z, [0.001, 0.999]))
            r_qq[nome] = np.corrcoef(z, teo)[0, 1]
            print(f'{nome:>6}: quantis 0,1% e 99,9% = {qq[nome][0]:.2f} e {qq[nome][1]:.2f} '
                  f'(normal: ±3,09); correlação QQ {r_qq[nome]:.4f}')
      `,
      verificacao: py`
        ${REF}
        _checar('na normal, os quantis extremos ficam perto de ±3,09',
                lambda: np.allclose(qq['normal'], [-3.09, 3.09], atol=0.4))
        _checar('na t3, a cauda passa de 4 desvios', lambda: max(qq['t3']) > 4 or min(qq['t3']) < -4)
        _checar('a correlação QQ da normal é maior',
                lambda: r_qq['normal'] > r_qq['t3'] and r_qq['normal'] > 0.998)
        _checar('teo, qq e r_qq conferem',
                lambda: np.allclose([np.asarray(teo)[-1], r_qq['t3']], [3.481, 0.9393], rtol=0.005)
                and np.allclose(qq['t3'], [-5.978, 6.679], rtol=0.01))
      `,
    },
    {
      titulo: 'O teste que depende do tamanho',
      enunciado: html`
        <p>
          Um colega prefere um teste de normalidade: se o p-valor fica abaixo de 0,05, os dados "não são normais". Veja o
          que esse teste mede de verdade.
        </p>
        <p>
          Use dados <em>quase</em> normais: uma t de Student com 10 graus de liberdade. Para n = 50, 500 e 4000, nesta
          ordem, sorteie 100 amostras com <code>rs.standard_t(10, n)</code> e faça em cada uma o teste de Shapiro-Wilk,
          <code>stats.shapiro</code>. Guarde em <strong><code>rejeita[n]</code></strong> a fração das 100 com p-valor
          menor que 0,05. Não sorteie mais nada com <code>rs</code>: as frações mudariam um pouco.
        </p>
        <p>A forma dos dados é sempre a mesma. O que muda a resposta?</p>
      `,
      ...continuar(
        py`
          rs = np.random.RandomState(8)
          rejeita = {}
        `,
        py`
          for n in [50, 500, 4000]:
              p_valores = [stats.shapiro(rs.standard_t(10, n)).pvalue for _ in range(100)]
              rejeita[n] = np.mean(np.array(p_valores) < 0.05)
              print(f'com {n} dados, rejeita a normal em {rejeita[n]:.0%} das amostras')
        `,
      ),
      dica: 'O p-valor de um teste é stats.shapiro(amostra).pvalue. Junte os 100 numa lista e conte os menores que 0.05.',
      verificacao: py`
        ${REF}
        _checar('com 50 dados, o teste quase nunca percebe', lambda: rejeita[50] < 0.3)
        _checar('com 4.000, rejeita quase sempre', lambda: rejeita[4000] > 0.9)
        _checar('rejeita confere, com rs usado só nessas 300 amostras',
                lambda: np.allclose([rejeita[50], rejeita[500]], [0.24, 0.63], atol=0.005))
      `,
    },
    {
      titulo: 'O log resolve a cauda',
      enunciado: html`
        <p>
          Falta resumir os tempos da oficina. Um reparo é longo quando várias coisas se multiplicam: a peça demora, o
          defeito se esconde, a máquina é difícil de abrir. O logaritmo troca produtos por somas, e a normal volta a
          servir. O esqueleto traz em <code>tempos</code> 5.000 reparos. Crie:
        </p>
        <ul>
          <li><strong><code>lg</code></strong>: o logaritmo natural de <code>tempos</code>;</li>
          <li>
            <strong><code>assim_bruto</code></strong> e <strong><code>assim_log</code></strong>: a assimetria de
            <code>tempos</code> e a de <code>lg</code>;
          </li>
          <li>
            <strong><code>mu</code></strong> e <strong><code>sigma</code></strong>: a média e o desvio amostral
            (<code>ddof=1</code>) de <code>lg</code>;
          </li>
          <li>
            <strong><code>volta_mediana</code></strong>, que é e^μ, e <strong><code>volta_media</code></strong>, que é
            e^(μ + σ²/2).
          </li>
        </ul>
        <p>
          Compare os dois últimos com a mediana e a média de <code>tempos</code>. Desfazer o log com e^μ devolve a
          mediana, e não a média: é o <strong>viés de retransformação</strong>. Quem planeja as horas da oficina por e^μ
          contrata gente de menos.
        </p>
      `,
      ...continuar(
        py`
          tempos = gerar_reparos(9, 5000)[0]
        `,
        py`
          lg = np.log(tempos)
          assim_bruto = stats.skew(tempos)
          assim_log = stats.skew(lg)
          mu = lg.mean()
          sigma = lg.std(ddof=1)
          volta_mediana = np.exp(mu)
          volta_media = np.exp(mu + sigma ** 2 / 2)
          print(f'assimetria: tempos {assim_bruto:.2f}; log {assim_log:.2f}')
          print(f'e^mu = {volta_mediana:.1f} (mediana {np.median(tempos):.1f}); '
                f'e^(mu + sigma²/2) = {volta_media:.1f} (média {tempos.mean():.1f})')
        `,
      ),
      dica: 'np.log e np.exp vão e voltam. A assimetria é stats.skew, como na etapa 3.',
      verificacao: py`
        ${REF}
        _checar('o log tira quase toda a assimetria', lambda: abs(assim_log) < 0.15 and assim_bruto > 2)
        _checar('e^mu fica perto da mediana',
                lambda: abs(volta_mediana - np.median(tempos)) < 0.05 * np.median(tempos))
        _checar('e^(mu + sigma²/2) fica perto da média',
                lambda: abs(volta_media - np.mean(tempos)) < 0.05 * np.mean(tempos))
        _checar('assim_bruto, volta_mediana e volta_media conferem',
                lambda: np.allclose([assim_bruto, volta_mediana, volta_media], [5.89, 45.1, 75.1], rtol=0.02))
      `,
    },
  ],
});
