/*
 * Builds the theory page of the drift-monitoring lesson as one HTML string. Project measurements
 * come from `medidas`, extra simulation results from `./dados`, and figures from `./figuras`; the
 * template formats them and places them inside the prose. Tables that compare worlds walk
 * `MUNDOS`, whose entries pair a key with a display name, and use the key to look up the
 * measurements. The worked CUSUM example is different: its sums are computed from a short series
 * when the page is built. Nothing is fetched or modified here, but much of the prose states
 * conclusions in fixed words, so new measurements can alter a number without altering the sentence
 * that interprets it.
 */
import { formatar, n1, n2, n3, p1, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/monitoramento-drift';
import {
  atrasam,
  campanhaForte,
  driftLeve,
  falsosCom60Dias,
  ganhoDoRetreino,
  mesmaFeature,
  muitosFluxos,
  outraCombinacao,
  vantagemDoProxy,
} from './dados';
import { figuraAtraso, figuraCartas, figuraMundos, MUNDOS, somasDoCusum } from './figuras';

/**
 * Python shown to the reader near the end of the page. `drift_por_coluna` uses 1.0 for an empty
 * column because that is the largest possible KS distance, so it exceeds any limit below 1.
 * `cusum` returns a zero-based index, and 0 is a valid alarm, so callers must compare with `None`
 * rather than test truthiness. With z = 0.2, 1.4, 0.9, 1.6, 1.3, 1.8 the upper sum ends at 4.5:
 * index 5 for h=4, `None` for the default h=5. In `ajustar_proporcao`, p=0.5 with the rate going
 * from 0.2 to 0.4 gives 1/(1 + 0.375) ≈ 0.727. A backtick or `${` in this text would be read by
 * TypeScript.
 */
const PECAS = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  import numpy as np
  from scipy.stats import ks_2samp
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import cross_val_score


  def drift_por_coluna(ref, atual, limiares):
      """A distância KS de cada coluna e se ela passa do limiar dos dias normais."""
      resultado = {}
      for coluna, limiar in limiares.items():
          valores = atual[coluna].dropna()
          distancia = 1.0  # uma coluna que chegou toda vazia também alarma
          if len(valores):
              distancia = ks_2samp(ref[coluna].dropna(), valores).statistic
          resultado[coluna] = (float(distancia), bool(distancia > limiar))
      return resultado


  def classificador_de_dominio(ref, atual):
      """A AUC de separar a referência do lote. As colunas são numéricas, sem vazios."""
      X = np.vstack([ref, atual])
      origem = np.repeat([0, 1], [len(ref), len(atual)])
      modelo = LogisticRegression(max_iter=1000)
      return cross_val_score(modelo, X, origem, cv=5, scoring='roc_auc').mean()


  def cusum(zs, k=0.5, h=5.0):
      """O índice do primeiro alarme, ou None."""
      alto = baixo = 0.0
      for i, z in enumerate(zs):
          alto = max(0.0, alto + z - k)
          baixo = max(0.0, baixo - z - k)
          if alto > h or baixo > h:
              return i
      return None


  def ajustar_proporcao(p, pi_treino, iteracoes=200):
      """A proporção estimada pelo EM e as probabilidades ajustadas a ela."""
      pi = pi_treino
      for _ in range(iteracoes):
          a = p * pi / pi_treino
          b = (1 - p) * (1 - pi) / (1 - pi_treino)
          ajustadas = a / (a + b)
          anterior, pi = pi, ajustadas.mean()
          if abs(pi - anterior) < 1e-7:
              break
      return pi, ajustadas
`;

/**
 * Wraps a table cell in bold, or returns it untouched when the second argument is false, so a
 * table can highlight one row or cell by passing a condition. The cell is inserted as it comes,
 * without escaping, so it must already be valid HTML. Because of the optional second parameter, do
 * not hand this function directly to `map`: `map` would pass the index as `destacada`, and index 0
 * is falsy, which would leave the first cell without bold. That is why the caller below wraps it
 * in `(celula) => forte(celula)`.
 */
const forte = (celula: string, destacada = true) => (destacada ? `<strong>${celula}</strong>` : celula);

/** O z dos seis dias do exemplo resolvido. */
const SEIS_DIAS = [0.2, 1.4, 0.9, 1.6, 1.3, 1.8];

/**
 * Renders the decision table of the project's panel, one row per situation, with the action chosen
 * and the state of each signal. Rows come from `medidas.painel` except the one for concept drift
 * without a proxy, which is written by hand. That row and the last one describe the same world and
 * differ only in whether the proxy is available, which is the contrast the paragraph after the
 * table relies on when it mentions the line in bold.
 */
function tabelaDoPainel(): string {
  // Typing `mundo` by the keys of `medidas.painel` makes the compiler reject a world the panel has
  // no result for, including any key that arrives through `MUNDOS`. The display name is passed
  // separately so that the same world can carry another label, as "conceito, com proxy" does in
  // the last row.
  const linha = (mundo: keyof typeof medidas.painel, nome: string) => {
    // `sinais` lists only the signals that fired, so absence from it means "não". `acao` is the
    // decision already taken in the measurements; it is printed as given and not derived again
    // from the signals, so the thresholds quoted in the prose (3, 5 and 2 points, domain AUC of
    // 0.6) have no effect on this table.
    const { sinais, acao } = medidas.painel[mundo];
    // The cast widens the element type so that `includes` accepts any string. The price is that
    // the compiler no longer checks signal names: a misspelled or renamed signal would not fail,
    // it would simply show up as "não" in every row. The names used below must therefore match the
    // ones stored in `medidas.painel` exactly.
    const ligado = (sinal: string) => (sinais as string[]).includes(sinal);
    // Only for signals that were actually evaluated: it has two outcomes and cannot express "not
    // applicable" or "no data". Those cases are written as separate texts, "(não vale)" just below
    // and "(sem dado)" in the handwritten row.
    const celula = (sinal: string) => (ligado(sinal) ? 'sim' : 'não');
    // The EM estimate assumes that the profile of each class stayed the same, so once the inputs
    // have moved its answer means nothing, whether or not the signal fired. The covariate world
    // shows why: EM gave 96.9% defaults when the real rate was 35.5%. Checking `entradas` first
    // keeps a "sim" or "não" from being read as evidence in such a row.
    const proporcao = ligado('entradas') ? '(não vale)' : celula('proporcao');
    // The order here must follow the header list passed to `tabela` below: world, action, inputs,
    // estimated AUC, proportion, proxy. All six values are strings, so swapping two of them would
    // compile and put an answer under the wrong heading.
    return [nome, acao, celula('entradas'), celula('queda_estimada'), proporcao, celula('proxy')];
  };
  // `slice(0, 3)` takes the worlds before concept drift, which is then added twice by hand: first
  // without a proxy, then with one. This depends on the order of `MUNDOS`: if `conceito` moved
  // into the first three entries it would appear a third time, and the world pushed out would
  // vanish from the table. The handwritten row needs the same six cells in the same order as
  // `linha`, and it alone is bold because each of its cells goes through `forte`.
  return tabela(
    ['Mundo', 'Ação', 'Entradas mudaram', 'AUC estimada caiu', 'Proporção mudou', 'Proxy caiu'],
    [
      ...MUNDOS.slice(0, 3).map(([mundo, nome]) => linha(mundo, nome)),
      ['conceito, sem proxy', 'nada', 'não', 'não', 'não', '(sem dado)'].map((celula) => forte(celula)),
      linha('conceito', 'conceito, com proxy'),
    ],
  );
}

/**
 * Takes no arguments and reads only module constants and imports, so repeated calls describe the
 * same data. The values needed in several places are unpacked first, then a single template
 * produces the page. The order of the sections matters to the text: KS, calibration, the proxy,
 * the expected AUC, the domain classifier and EM are each explained before the panel table
 * combines them into an action, and the six-day example relies on the CUSUM formula given earlier.
 */
export function teoria(): string {
  // `mundos` is indexed by the keys found in `MUNDOS`, which is how each table row joins a name to
  // its figures. `covariadoDePerto` is printed with four decimals because the estimated and real
  // AUC, 0.7415 and 0.7422, differ by only 0.0007, which coarser rounding would blur. `maisSepara`
  // is read only for `covariado` and `rotulo`; the other worlds print "(ruído)", since with a
  // domain AUC near 0.5 the top feature is an accident of the sample.
  const { mundos, aucValidacao, covariadoDePerto, maisSepara, testes, diaGrande } = medidas;
  // `taxaDoProxy` supports the advice to watch the rate of the proxy as well as its AUC. With the
  // odds given in the text, 70% of defaulters and 4% of payers are late, so a 20% default rate
  // gives 0.2 · 0.7 + 0.8 · 0.04 = 17.2%, and a 40% rate gives 30.4%. `fluxo.desvio` is a fraction
  // and is multiplied by 100 before `formatar`, because the sentence speaks of percentage points;
  // `porcento` receives fractions directly, as in `porcento(1 - 0.95 ** 40)`.
  const { taxaDoProxy, fluxo, cartas, recalibracao } = medidas;
  // The delay table compares these two by object identity: `rotulo === proxy` decides which count
  // of loans is bold. The rows must keep using these same references, since a copy with equal
  // fields would compare as different and lose the highlight. Each label has its own `base`, and
  // that is the point of the section: with a tolerance of 0.03, a proxy whose healthy AUC is 0.70
  // alarms below 0.67, whereas a limit taken from the 0.77 of the real label, 0.74, would alarm
  // from the start.
  const { calote, proxy } = medidas.rotulos;
  // One running sum per day, in the same order as `SEIS_DIAS`; the list in the worked example
  // reads `somas[i]` and `somas[i - 1]` with non-null assertions, so the lengths must match. The
  // printed formula has k = 0.5 written in, and the sums must agree with it: 0; 0.9; 1.3; 2.4;
  // 3.2; 4.5. The first day gives max(0; 0.2 − 0.5) = 0, which shows the floor at zero.
  const somas = somasDoCusum(SEIS_DIAS);

  // Several expressions compute a result whose inputs are also typed in the sentence around them,
  // so both must change together: the PSI example, 0.2·ln 1.4 − 0.2·ln 0.6 ≈ 0.17; the pair
  // example, 0.64/0.68 ≈ 0.94; and the Bayes correction, 1/1.375 ≈ 0.73. The p-value of the large
  // day is scaled by 1e7 next to a fixed "× 10−7", so it reads well only while it stays near that
  // magnitude. In the six-day list, any sum above 4 prints "alarme no sexto dia", which is right
  // only while the last day alone crosses the limit.
  return html`
    <h2>O que é</h2>
    <p>
      Um modelo de crédito responde em 40 milissegundos, sem um erro sequer no log. E há três meses aprova gente que não vai
      pagar. Um modelo pode piorar sem que nada quebre: ele continua devolvendo números, só que errados.
      <strong>Monitorar</strong> é vigiar essa falha silenciosa, em quatro camadas:
    </p>
    <ul>
      <li>
        <strong>A saúde do serviço:</strong> erros, latência e custo. É a
        <a href="#/ia-generativa/observabilidade/teoria">observabilidade</a> de qualquer sistema.
      </li>
      <li>
        <strong>As entradas:</strong> a distribuição das features mudou? Uma coluna veio vazia, em outra unidade, com uma
        categoria nova?
      </li>
      <li><strong>As saídas:</strong> o escore médio, a taxa de aprovação, a fração de cada classe prevista.</li>
      <li>
        <strong>O desempenho:</strong> medido com o rótulo, a resposta verdadeira, quando ele chega. Até lá, medido com um
        <strong>proxy</strong>, um rótulo substituto que sai mais cedo, ou estimado sem rótulo nenhum.
      </li>
    </ul>
    <p>
      Quando a distribuição dos dados se afasta daquela do treino, há <strong>drift</strong>. Ele tem três tipos, e
      distingui-los vem antes de tudo, porque cada um aparece num sinal e pede uma ação. Na tabela, x são as features e y é o
      calote. P(y | x) é o risco de um cliente com aquele perfil, e P(x | y), o perfil de quem paga e o de quem não paga.
    </p>
    ${tabela(
      ['Tipo', 'O que muda', 'Exemplo'],
      [
        [
          forte('Covariado'),
          'P(x), a população. P(y | x) fica.',
          'Uma campanha traz clientes mais jovens e de renda menor.',
        ],
        [
          `${forte('De proporção')}, ou de rótulo`,
          'P(y), a taxa de calote. P(x | y) fica.',
          'Numa crise, o calote dobra, e o perfil de quem não paga é o de sempre.',
        ],
        [
          forte('De conceito'),
          'A própria relação P(y | x). P(x) pode ficar.',
          'A renda deixa de proteger: com juros altos, quem ganha bem também atrasa.',
        ],
      ],
    )}
    <p>
      São o <em>covariate shift</em>, o <em>prior shift</em> e o <em>concept drift</em> dos
      <a href="#/ml/fundamentos/teoria">fundamentos de ML</a>. Na prática, os três vêm misturados. E vêm junto com defeitos que
      parecem drift e não são: a renda que passou a chegar em centavos, um join que falhou. Esses se consertam no código, sem
      retreino. Duas lições tratam deles: a de <a href="#/mlops/testes-ml/teoria">validação de dados</a> e a de
      <a href="#/mlops/skew-feature-store/teoria">skew</a>, a feature calculada de um jeito no treino e de outro no serviço.
    </p>

    <h2>Intuição</h2>
    <p>
      Ponha o mesmo modelo em quatro mundos: um em que nada muda e um para cada tipo de drift. Em cada um, meça a
      <a href="#/ml/avaliacao-classificacao/teoria">AUC</a>, a chance de um cliente que deu calote ter recebido um escore maior
      que o de um que pagou. Compare com o que dá para saber sem rótulo: a AUC que o modelo espera ter e o KS, que vai de 0 a 1
      e mede quanto as entradas mudaram. As duas contas vêm na próxima seção.
    </p>
    ${figuraMundos()}
    <p>
      <strong>Mudar a entrada não é estragar o modelo.</strong> No mundo covariado, ele continua certo sobre cada cliente. A AUC
      caiu porque a população ficou mais parecida entre si, mais difícil de ordenar. Retreinar ajuda pouco: com 20.000 clientes
      do mundo novo, a AUC mudou menos de ${n3(ganhoDoRetreino.covariado)} em todas as vinte sementes que testamos. No mundo
      do conceito, o mesmo retreino rendeu ${n2(ganhoDoRetreino.conceito)}. O covariado pede retreino quando os clientes novos caem
      numa região que o modelo aprendeu mal, e por isso merece uma olhada. Mas um alarme a cada mudança nas entradas é um alarme
      a cada campanha de marketing. (Na validação de dados, a campanha dispara de propósito: lá se decide se o lote entra no
      treino, e não se o modelo piorou.)
    </p>
    <p>
      <strong>A mudança de conceito é invisível nas entradas.</strong> Chegam os clientes de sempre, e o modelo dá os escores de
      sempre. O que mudou foi o que eles fazem depois. Só o rótulo, ou um proxy dele, mostra isso.
    </p>
    <p>
      <strong>E o rótulo atrasa.</strong> No crédito, leva meses. Na fraude, as semanas até o dono do cartão contestar a compra.
      No churn, o cancelamento de clientes, chega aos poucos. Por isso o monitoramento vive de sinais antecipados, e é preciso
      saber o que cada um não vê.
    </p>

    <h2>O monitoramento, medido</h2>
    <p>
      O projeto guiado acompanha um modelo de crédito: uma regressão logística com 5 features e AUC de ${n3(aucValidacao)} na
      validação. Os clientes são simulados, e por isso sabemos o que mudou e quando. São quatro mundos de 10.000 clientes cada e
      uma carteira de 300 dias, com 500 empréstimos por dia.
    </p>

    <h3>Quatro mundos, quatro assinaturas</h3>
    <p>
      Para saber se uma coluna mudou, compare o lote de hoje com uma <strong>referência</strong>, aqui os dados do treino. Se 30%
      da referência ganha até R$ 3 mil, e no lote são 60%, a diferença nesse ponto é 0,30. Repita para todos os valores e fique
      com a maior diferença: é a <strong>distância KS</strong>, de Kolmogorov–Smirnov. Desenhada, é a maior distância vertical
      entre as duas distribuições acumuladas. A tabela traz a maior entre as cinco colunas.
    </p>
    ${tabela(
      ['Mundo', 'KS máx.', 'AUC real', 'Calote previsto', 'Calote real'],
      MUNDOS.map(([mundo, nome]) => {
        const { ks, auc, previsto, real } = mundos[mundo];
        return [
          nome,
          forte(n3(ks), mundo === 'covariado'),
          forte(n3(auc), mundo === 'conceito'),
          p1(previsto),
          forte(p1(real), mundo === 'rotulo' || mundo === 'conceito'),
        ];
      }),
    )}
    <p>
      As duas últimas colunas mostram a <strong>calibração</strong>: se o modelo prevê 35% de calote, uns 35% devem dar calote.
      Cada drift deixa a sua assinatura. O covariado move as entradas e preserva a calibração, se o modelo acerta na região para
      onde elas foram. O de proporção preserva a AUC e quebra a calibração; as entradas se mexem um pouco, porque há mais gente
      com o perfil de quem não paga. O de conceito deixa as entradas como estavam e derruba a AUC, aqui junto com a calibração.
    </p>

    <h3>Quarenta testes por dia</h3>
    <p>
      O KS vem com um <a href="#/estatistica/testes-hipotese-ab/teoria">teste de hipótese</a>: o p-valor é a chance de uma
      distância desse tamanho, ou maior, quando nada mudou. O painel mais óbvio testa cada coluna todo dia e alarma com
      p &lt; 0,05. Fizemos isso com 40 colunas e 1.000 clientes por dia, em 30 dias sem drift nenhum:
    </p>
    ${tabela(
      ['Regra', 'Alarmes por dia', 'Dias com algum alarme'],
      [
        ['p &lt; 0,05 em cada coluna', n1(testes.semCorrecao.porDia), forte(p1(testes.semCorrecao.dias))],
        ['Bonferroni: p &lt; 0,05 ÷ 40', n2(testes.bonferroni.porDia), p1(testes.bonferroni.dias)],
      ],
    )}
    <p>
      <strong>A conta à mão:</strong> cada teste fica quieto com chance de 0,95. Se os 40 são independentes, ficam todos quietos
      com chance de 0,95<sup>40</sup> = ${n3(0.95 ** 40)}. Em ${porcento(1 - 0.95 ** 40)} dos dias há algum alarme falso, e logo
      ninguém mais olha o painel. A <strong>correção de Bonferroni</strong> divide o nível pelo número de testes e traz essa
      chance de volta a uns 5% por dia.
    </p>
    <p>
      Há também o problema inverso. Num dia com 200.000 clientes, a renda média subiu só 2%. O KS deu ${n3(diaGrande.ks)}, uma
      diferença irrelevante, e o p-valor, ${formatar(diaGrande.p * 1e7, 0)} × 10<sup>−7</sup>. O p-valor responde se há
      <em>alguma</em> diferença, e com muito volume quase sempre há. O que importa é o tamanho dela. Ponha o limiar na própria
      distância e calibre-o em dias normais: meça-a em alguns meses tranquilos e alarme acima do que eles deram, como se fez com
      a distância L∞ em <a href="#/mlops/testes-ml/teoria">Testes de ML</a>. Calibrar um limiar é só isso, e nada tem a ver com
      a calibração das probabilidades.
    </p>
    <p>
      No lugar do KS, o mercado de crédito costuma usar o <strong>PSI</strong>, o índice de estabilidade da população, que também
      serve para colunas de categorias. Divida a coluna em faixas e some (q − p)·ln(q/p), em que p é a fração da referência em
      cada faixa e q, a do lote. Se duas faixas vão de 50% e 50% para 70% e 30%, o PSI é 0,2·ln 1,4 − 0,2·ln 0,6 =
      ${n2(0.2 * Math.log(1.4) - 0.2 * Math.log(0.6))}. Pela regra de bolso, abaixo de 0,1 a mudança é pequena, e acima de 0,2,
      grande. A lição de <a href="#/ia-generativa/observabilidade/teoria">observabilidade</a> mostra o que acontece com ele
      quando surge uma categoria nova.
    </p>

    <h3>O rótulo atrasa</h3>
    <p>
      Na carteira, o conceito muda no dia 150, e o calote de cada empréstimo só é conhecido 90 dias depois. Há um proxy: o atraso
      de 30 dias na primeira parcela. Ele acontece com 70% dos que vão dar calote e com 4% dos que vão pagar. Todo dia, medimos a
      AUC na janela de 30 dias mais recente que já tem rótulo. O alarme toca quando ela fica mais de 3 pontos, ou 0,03, abaixo da
      <strong>base</strong>, a AUC dos primeiros 120 dias.
    </p>
    ${figuraAtraso()}
    ${tabela(
      ['Rótulo usado', 'Sai depois de', 'Alarme', 'Empréstimos feitos com o modelo errado', 'AUC de base'],
      (
        [
          ['calote', calote],
          ['atraso de 30 dias na primeira parcela', proxy],
        ] as const
      ).map(([nome, rotulo]) => [
        nome,
        `${rotulo.atraso} dias`,
        `dia ${rotulo.alarme}`,
        forte(formatar(rotulo.expostos, 0), rotulo === proxy),
        n3(rotulo.base),
      ]),
    )}
    <p>
      Em outras vinte carteiras, o proxy chegou de ${vantagemDoProxy.de} a ${vantagemDoProxy.ate} dias antes, e nunca alarmou
      antes da mudança. Um proxy não precisa ser bom. Precisa andar junto com o rótulo e chegar mais cedo. Mas a base é a dele:
      comparada com os ${n3(calote.base)} do calote, a AUC do proxy alarmaria desde o primeiro dia. Vigie também a taxa do proxy,
      que é ainda mais simples. Na carteira, ela pulou de ${porcento(taxaDoProxy.antes)} para ${porcento(taxaDoProxy.depois)}.
    </p>

    <h3>Estimar o desempenho sem rótulo</h3>
    <p>
      Se as probabilidades estão certas, elas mesmas dizem quanto o modelo deve acertar. Ana tem 0,8 de chance de calote, e Beto,
      0,2. A AUC só conta o par se um pagar e o outro não. Ana dá calote e Beto paga com chance de 0,8·0,8 = 0,64, e o modelo
      acertou a ordem. O contrário tem chance de 0,2·0,2 = 0,04, e ele errou. O acerto esperado é 0,64/0,68 = ${n2(0.64 / 0.68)}.
    </p>
    <p>
      Em geral, cada par em que o cliente i tem escore s maior que o do cliente j é um acerto com chance de
      p<sub>i</sub>·(1 − p<sub>j</sub>). Somando os pares, sai a <strong>AUC esperada</strong>:
    </p>
    <p class="formula">
      AUC<sub>esp</sub> = Σ<sub>s<sub>i</sub> &gt; s<sub>j</sub></sub> p<sub>i</sub>·(1 − p<sub>j</sub>)<br />÷
      Σ<sub>i ≠ j</sub> p<sub>i</sub>·(1 − p<sub>j</sub>)
    </p>
    <p>
      É a ideia da estimativa de desempenho pela confiança, ou CBPE, da biblioteca NannyML. No mundo covariado, ela deu
      ${formatar(covariadoDePerto.estimada, 4)}, contra ${formatar(covariadoDePerto.auc, 4)} da AUC real, sem olhar um rótulo. Em
      outras vinte sementes, o maior erro nesse mundo foi de 1 ponto.
    </p>
    <p>
      A conta supõe que o modelo estava calibrado e que P(y | x) não mudou. No mundo do conceito, a suposição cai, e a estimativa
      vai junto: ${n3(mundos.conceito.estimada)}, quando a AUC real era ${n3(mundos.conceito.auc)}. No da proporção, as
      probabilidades também ficaram erradas. Ali a estimativa acertou sem ter essa garantia: a AUC real não depende da proporção
      das classes, e os escores mudaram pouco demais para mover a estimada.
    </p>

    <h3>O que mudou nas entradas</h3>
    <p>
      Misture linhas da referência e do lote e treine um modelo para adivinhar de onde veio cada uma. É o
      <strong>classificador de domínio</strong>, a validação adversarial dos <a href="#/ml/fundamentos/teoria">fundamentos de
      ML</a>. Se a AUC dele, em linhas separadas para teste, fica perto de 0,5, ele não achou diferença. Se sobe, as entradas
      mudaram, e os coeficientes, ou a importância das features, dizem onde. É um número só para todas as colunas.
    </p>
    ${tabela(
      ['Mundo', 'AUC do classificador de domínio', 'Feature que mais separa'],
      MUNDOS.map(([mundo, nome]) => [
        nome,
        forte(n2(mundos[mundo].dominio), mundo === 'covariado'),
        mundo === 'covariado' || mundo === 'rotulo' ? `<code>${maisSepara[mundo]}</code>` : '(ruído)',
      ]),
    )}
    <p>
      Só confie na feature apontada quando a AUC é alta. Em vinte sementes, a idade ganhou ${mesmaFeature.covariado} vezes no
      covariado. A renda, no mundo da proporção, só ${mesmaFeature.rotulo}.
    </p>
    <p>
      O classificador também pode ver o que nenhum teste por coluna vê: uma mudança no modo como as colunas se combinam. Mas a
      regressão logística do projeto não serve para isso, porque só nota médias que saem do lugar. Simulamos lotes com as mesmas
      rendas e os mesmos usos do limite, só que com os maiores usos nas maiores rendas. O KS máximo ficou em
      ${n2(outraCombinacao.ks)}, e a logística, em ${n2(outraCombinacao.logistica)}. Um
      <a href="#/ml/ensembles/teoria">boosting</a> de árvores chegou a ${n2(outraCombinacao.arvores)}.
    </p>

    <h3>Shewhart ou CUSUM</h3>
    <p>
      O escore médio do dia não precisa de rótulo e oscila pouco. Com 300 clientes por dia, fica em torno de ${p1(fluxo.media)},
      com desvio padrão de ${formatar(100 * fluxo.desvio, 0)} ponto percentual. O <strong>z</strong> de um dia diz a quantos
      desvios da média ele ficou. No dia 40, um canal de vendas novo passa a trazer 10% dos clientes, com renda menor, e o z sobe
      ${n2(fluxo.salto)}, em média.
    </p>
    ${figuraCartas()}
    <p>São duas cartas de controle clássicas, criadas para vigiar linhas de produção:</p>
    <ul>
      <li>
        <strong>Shewhart:</strong> alarma quando um dia, sozinho, passa de 3 desvios. É a melhor para saltos grandes, que ela pega
        no mesmo dia.
      </li>
      <li>
        <strong>CUSUM</strong>, de soma acumulada: calcula S<sub>t</sub> = max(0, S<sub>t−1</sub> + z<sub>t</sub> − k) e alarma
        quando S passa de h. Cada dia acima de k empurra a soma, e os dias normais a puxam de volta a zero. Pega mudanças pequenas
        que persistem. Uma segunda soma, com −z, vigia as quedas.
      </li>
    </ul>
    ${tabela(
      [
        `Salto de ${n2(fluxo.salto)} desvio, em 300 fluxos`,
        'Dias até alarmar (média)',
        'Alarmes falsos por ano',
      ],
      [
        ['Shewhart (|z| &gt; 3)', n1(cartas.shewhart.atraso), n1(cartas.shewhart.falsos)],
        ['CUSUM (k = 0,5, h = 5)', forte(n1(cartas.cusum.atraso)), n1(cartas.cusum.falsos)],
      ],
    )}
    <p>
      Os alarmes falsos da tabela foram contados em 20 anos simulados, e ainda têm acaso. Com 10.000 fluxos, o Shewhart e o CUSUM dão
      ${n1(muitosFluxos.shewhart.falsos)} e ${n1(muitosFluxos.cusum.falsos)} por ano, e esperam
      ${n1(muitosFluxos.shewhart.atraso)} e ${n1(muitosFluxos.cusum.atraso)} dias. As duas cartas alarmam à toa quase o mesmo
      tanto, e o CUSUM chega em menos de um quarto do tempo.
    </p>
    <p>
      Essas contas supõem que você conhece a média e o desvio exatos. Quando eles saem de só 60 dias, como no projeto, os alarmes
      falsos sobem para cerca de ${n1(falsosCom60Dias)} por ano nas duas cartas, na média de mil simulações. Supõem também dias
      independentes e parecidos. Se toda segunda-feira é diferente, calcule o z contra as outras segundas.
    </p>
    <p>
      Escolha para k a metade do menor salto que você quer pegar depressa. O h governa os alarmes falsos: quanto maior, mais raros
      eles ficam, e mais demora o verdadeiro. O laboratório desta lição mostra essa troca. Ele simula só 300 fluxos, e os dias
      dele podem ficar uns 20% longe da média de muitos.
    </p>

    <h3>Mudou só a proporção: recalibrar sem rótulo</h3>
    <p>
      Quando só a proporção de calotes sobe, o modelo ordena os clientes tão bem quanto antes, mas as probabilidades ficam baixas
      demais. Basta <strong>recalibrar</strong>. Com π, a proporção do treino, e π′, a nova, o teorema de Bayes dá a correção. É
      a da prevalência, de <a href="#/ml/avaliacao-classificacao/teoria">Métricas de classificação</a>, escrita sem as odds:
    </p>
    <p class="formula">p′ = p·π′/π ÷<br />[p·π′/π + (1 − p)·(1 − π′)/(1 − π)]</p>
    <p>
      Se o calote foi de 20% para 40%, um cliente com p = 0,5 passa a 0,5·2/(0,5·2 + 0,5·0,75) = ${n2(1 / 1.375)}. Só que ninguém
      informa π′. Saerens, Latinne e Decaestecker (2002) o estimam dos próprios dados, com o <strong>algoritmo EM</strong>, que
      alterna dois passos. Comece com π′ = π. Corrija as probabilidades e tome a média dos p′ como o novo π′. Repita até ele parar
      de mudar.
    </p>
    <p>
      No projeto, o EM partiu de ${p1(recalibracao.treino)} e achou ${p1(mundos.rotulo.em)}. A proporção real era
      ${p1(mundos.rotulo.real)}. O Brier, a média de (p − y)², caiu de ${n3(recalibracao.brierAntes)} para
      ${n3(recalibracao.brierDepois)}, sem que a correção usasse um rótulo. A AUC não muda, porque a correção mantém a ordem.
    </p>
    <p>
      Mas a suposição tem que valer: o perfil de cada classe não mudou. No mundo covariado, o mesmo EM foi parar em
      ${forte(p1(mundos.covariado.em))}, com um calote real de ${p1(mundos.covariado.real)}. Um desastre. Ele viu muita gente
      jovem e de renda baixa, e a única explicação que conhece para isso é que quase todos vão dar calote. Por isso o ajuste só
      entra quando o classificador de domínio não acusa mudança nas entradas.
    </p>

    <h3>Retreinar, recalibrar ou investigar</h3>
    <p>
      O painel do projeto junta quatro sinais e escolhe a primeira ação que couber. Se a AUC do proxy caiu mais de 3 pontos,
      retreinar. Se a proporção do EM andou mais de 5 pontos, recalibrar. Se as entradas mudaram (AUC de domínio acima de 0,6) ou
      a AUC estimada caiu mais de 2 pontos, investigar.
    </p>
    ${tabelaDoPainel()}
    <p>
      A linha em negrito é a lição. Sem rótulo nem proxy, a mudança de conceito passa em branco por qualquer painel. Monitorar sem
      rótulo nenhum é vigiar metade do problema.
    </p>
    <p>
      O painel tem outros dois pontos fracos. Uma campanha forte também derruba a AUC do proxy, porque deixa os clientes mais
      parecidos entre si. Em vinte lotes de gente bem mais jovem e de renda menor, o painel mandou retreinar em
      ${campanhaForte.retreinar}, e o retreino não rendeu nada. Se a AUC estimada caiu junto com a do proxy, investigue antes de
      retreinar.
    </p>
    <p>
      E um drift covariado leve se disfarça de mudança de proporção. Simulamos vinte lotes com uma renda só 10% menor. Em média, a
      AUC de domínio ficou em ${n2(driftLeve.dominio)}, abaixo do limiar, e o EM estimou ${p1(driftLeve.em)} de calote, quando eram
      ${p1(driftLeve.real)}. As probabilidades já estavam certas. Mesmo assim, o painel mandou recalibrar nos vinte, e o Brier médio
      piorou, de ${n3(driftLeve.brierAntes)} para ${n3(driftLeve.brierDepois)}. Então confirme o "recalibrar" antes de obedecer. A
      taxa do proxy, normalmente de ${porcento(atrasam.nenhum)}, tira a dúvida: foi a ${porcento(atrasam.rotulo)} quando o calote
      dobrou, e só a ${porcento(atrasam.leve)} com a renda menor.
    </p>
    <p>
      As políticas de retreino, periódico ou por gatilho, e o custo de cada uma estão na lição de
      <a href="#/mlops/pipelines-ci-cd/teoria">pipelines</a>.
    </p>

    <h3>Monitoramento, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Sinal'],
      [
        ['1. O serviço está de pé, rápido e barato?', 'Erros, latência e custo: a observabilidade.'],
        [
          '2. Os dados chegam no formato e na faixa esperados?',
          'A validação de cada lote: esquema, nulos e faixas.',
        ],
        [
          '3. A população mudou?',
          'Uma distância por coluna, KS ou PSI, com limiar calibrado, e um classificador de domínio.',
        ],
        ['4. As saídas mudaram?', 'O escore médio e a taxa de aprovação, com CUSUM.'],
        [
          '5. O desempenho caiu, e ainda não há rótulo?',
          'A AUC esperada, que só vale se o conceito não mudou.',
        ],
        ['6. Existe um rótulo que chega antes?', 'Um proxy, comparado com a base dele.'],
        ['7. Mudou só a proporção?', 'O EM e a recalibração, se as entradas ficaram e o proxy confirma.'],
        [
          '8. Estou testando muita coisa de uma vez?',
          'Corrija pelo número de testes, ou o painel vira ruído.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Sempre:</strong> todo modelo em produção precisa, no mínimo, da saúde do serviço, da validação das entradas e do
        escore médio. Custam pouco e pegam a maioria dos defeitos de dados.
      </li>
      <li>
        <strong>Rótulo lento</strong> (crédito, seguro, churn): procure um proxy antes de lançar. Sem ele, restam a estimativa sem
        rótulo e o classificador de domínio, e nenhum dos dois vê a mudança de conceito.
      </li>
      <li>
        <strong>Rótulo rápido</strong> (cliques, compras no mesmo dia): monitore o desempenho diretamente. Os testes das entradas
        ficam para o diagnóstico, e não para o alarme.
      </li>
      <li>
        <strong>Muitas colunas:</strong> alarme num resumo, como o classificador de domínio ou a pior distância, corrigida pelo
        número de testes. As colunas, uma a uma, só aparecem no diagnóstico.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Pega falhas silenciosas antes de o rótulo chegar.</li>
          <li>Ajuda a separar o que pede retreino do que pede só recalibração.</li>
          <li>Os sinais das entradas e das saídas custam pouco e dispensam o rótulo.</li>
          <li>O classificador de domínio aponta o que mudou.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Muitos testes viram alarmes falsos todo dia.</li>
          <li>Com muito volume, qualquer diferença é significativa.</li>
          <li>A mudança de conceito só aparece com o rótulo ou um proxy.</li>
          <li>A estimativa sem rótulo depende de suposições que o próprio drift pode quebrar.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Nos últimos seis dias, o z do escore médio foi ${SEIS_DIAS.map(n1).join('; ')}. Nenhum passa de 3, e o Shewhart fica quieto.
      E o CUSUM, com k = 0,5 e h = 4? A soma começa em zero:
    </p>
    <ol>
      ${SEIS_DIAS.map((z, i) => {
        const conta = `S = max(0; ${i ? n1(somas[i - 1]!) : '0,0'} + ${n1(z)} − 0,5) =`;
        const soma = somas[i]!;
        return `<li>${conta} ${soma > 4 ? `${forte(n1(soma))}. Passou de 4: alarme no sexto dia.` : n1(soma)}</li>`;
      })}
    </ol>
    <p>
      Foram cinco dias seguidos bem acima da média, nenhum deles extremo. O alarme diz que algo mudou, mas não diz o quê. A próxima
      pergunta é a do painel: as entradas mudaram? Há um proxy? Só então se escolhe entre investigar, recalibrar e retreinar.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Bibliotecas como Evidently e NannyML montam relatórios de drift, e a segunda estima o desempenho sem rótulo. As peças que
      ficam por baixo são curtas:
    </p>
    ${codigo(PECAS)}
    <p class="destaque">
      📝 O log de cada previsão precisa guardar as features, o escore, a versão do modelo e um id, para juntar o rótulo quando ele
      chegar. Sem isso, nenhum destes sinais pode ser calculado depois.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Detectar drift:</strong> Rabanser, Günnemann e Lipton (2019) comparam testes por coluna com Bonferroni, testes
        multivariados e classificadores de domínio.
      </li>
      <li>
        <strong>Mudança de proporção:</strong> o artigo de Saerens, Latinne e Decaestecker traz o EM e um teste para saber se a
        proporção mudou.
      </li>
      <li>
        <strong>Drift de conceito:</strong> a revisão de Gama e colegas (2014) organiza os tipos de drift e as formas de se adaptar
        a eles: janelas, esquecimento e conjuntos de modelos.
      </li>
      <li>
        <strong>CUSUM:</strong> o manual de estatística do NIST explica as cartas de controle e a escolha de k e de h.
      </li>
      <li>
        <strong>Na prática:</strong> o capítulo 8 de <em>Designing Machine Learning Systems</em>, de Chip Huyen, trata do que
        monitorar num sistema de ML e do que fazer enquanto o rótulo não chega.
      </li>
    </ul>
  `;
}
