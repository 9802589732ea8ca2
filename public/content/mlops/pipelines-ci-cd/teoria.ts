/*
 * Builds the theory page of the topic as a single HTML string. Measurements come ready-made from
 * the guided project and from the local data module, pass through small formatting helpers that
 * turn fractions and amounts into display text, and land in prose, tables and formulas. Constant
 * lists supply row labels that are joined to the measurements by position or by key, so their
 * order and spelling matter. Figures and the Python listing are inserted as fragments at fixed
 * points. The code shown here only reads the shared measurements and does not modify them.
 */
import { formatar, porcento } from '../../../src/formato';
import { normalCdf } from '../../../src/labs/math/estatistica/distribuicoes';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/pipelines-ci-cd';
import { janelasSemOErro, noMes11, noMes16, noUltimoMes, outrosMundos } from './dados';
import { figuraCiclos, figuraMeses } from './figuras';

/**
 * Python listing shown to the reader as text, not executed by the app. Both gates surround
 * training: the loop checks every month and the holdout, stopping at the first one with problems,
 * before treinar is reached. An empty month gives a NaN mean, which fails "<=" and is blocked by
 * the "not", whereas the null check alone would miss it. In the demo, comparing novo with a model
 * trained on the same months ties, so the 0.005 margin keeps the champion. Zeroing month 7 gives
 * |0 − 0.495| = 0.495, above 0.08, hence the blocked result. The printed outputs in the comments
 * depend on these numbers.
 */
const PIPELINE = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  # pip install pandas scikit-learn
  import numpy as np
  import pandas as pd
  from sklearn.impute import SimpleImputer
  from sklearn.linear_model import LogisticRegression
  from sklearn.metrics import roc_auc_score
  from sklearn.pipeline import make_pipeline

  FEATURES = [f'x{i}' for i in range(8)]

  def checar_dados(df, referencia=0.495, tol=0.08):
      """A lista dos problemas de um mês; vazia, se ele pode entrar."""
      nulos = df.reindex(columns=FEATURES).isna().mean()  # coluna ausente: 100%
      problemas = [f'nulos em {c}' for c in FEATURES if nulos[c] > 0.05]
      positivos = df['y'].mean()
      # Com "not <=", um mês vazio, de média NaN, também é barrado.
      if not abs(positivos - referencia) <= tol + 1e-9:
          problemas.append(f'positivos em {positivos:.0%}')
      return problemas

  def treinar(meses):
      df = pd.concat(meses.values())
      modelo = make_pipeline(SimpleImputer(), LogisticRegression(max_iter=1000))
      return modelo.fit(df[FEATURES], df['y'])

  def checar_modelo(candidato, campeao, holdout, margem=0.005):
      """Ganha em AUC, pela margem, e não perde em acurácia."""
      X, y = holdout[FEATURES], holdout['y']
      def auc(modelo):
          return roc_auc_score(y, modelo.predict_proba(X)[:, 1])
      return (auc(candidato) >= auc(campeao) + margem
              and candidato.score(X, y) >= campeao.score(X, y))

  def pipeline(meses, holdout, campeao):
      for mes, df in [*meses.items(), ('holdout', holdout)]:
          if problemas := checar_dados(df):
              return 'bloqueado', (mes, problemas)
      candidato = treinar(meses)
      if not checar_modelo(candidato, campeao, holdout):
          return 'mantém o campeão', None
      return 'publicar', candidato

  # Dados de brincadeira: o peso de x1 cresce mês a mês.
  def extrair(mes):
      rng = np.random.default_rng(mes)
      df = pd.DataFrame(rng.normal(size=(1000, 8)), columns=FEATURES)
      return df.assign(y=(2 * df.x0 + 0.3 * mes * df.x1 > rng.logistic(size=1000)).astype(int))

  campeao = treinar({mes: extrair(mes) for mes in (0, 1, 2)})
  recentes, holdout = {mes: extrair(mes) for mes in (6, 7, 8)}, extrair(9)

  decisao, novo = pipeline(recentes, holdout, campeao)
  print(decisao)                               # publicar
  print(pipeline(recentes, holdout, novo)[0])  # mantém o campeão
  recentes[7]['y'] = 0                         # a extração perdeu os rótulos
  print(*pipeline(recentes, holdout, novo))    # bloqueado (7, ['positivos em 0%'])
`;

/** Um acerto em 2.000 casos pode terminar em 5 exato, como 88,45%: a folga o arredonda sempre para cima. */
const p1 = (fracao: number) => porcento(fracao + 1e-9, 1);
/**
 * Expects a difference between two fractions and expresses it in percentage points: 0.052 becomes
 * 5.2. The subtraction happens before rounding, so the result can differ by a tenth from what a
 * reader gets by subtracting two printed percentages. For example, 0.8844 and 0.8316 print as 88.4
 * and 83.2, which suggests 5.2, while the real gap of 5.28 prints as 5.3. No unit is appended, so
 * the surrounding sentence has to say "pontos".
 */
const pontos = (diferenca: number) => formatar(100 * diferenca, 1);
/**
 * Returns HTML rather than plain text: the non-breaking space entity keeps the currency sign and
 * the amount on the same line, and would show up literally if the result were escaped. Amounts are
 * shown with no decimals, which suits the round values used on this page, but a cost with cents
 * would lose them.
 */
const reais = (valor: number) => `R$&nbsp;${formatar(valor, 0)}`;

/**
 * Labels for the training-window table, matched by position with janelas.media and
 * janelas.depoisDoSalto. The order must stay the same as in those arrays, or an accuracy appears
 * beside the wrong window. The table is driven by this list: a label without a measurement passes
 * undefined to p1, where the addition gives NaN, because the "!" only silences the type checker. A
 * measurement without a label is simply not shown. The prose relies on the same order when it
 * reads positions 0 and 1 of janelasSemOErro as the last month and the last 3 months.
 */
const JANELAS = ['o último mês', 'os 3 últimos', 'os 6 últimos', 'todo o histórico'];

/**
 * Each pair joins a key of medidas.politicas to the label shown in the policy table, and the order
 * here is the row order. The const assertion keeps the keys as exact literals instead of widening
 * them to string, so politicas[chave] can be checked against the known policies. The key 'mensal
 * validado' is also compared literally when the table is built, to put that row in bold, so
 * renaming it means changing the data, this list and that comparison together.
 */
const POLITICAS = [
  ['nunca', 'nunca'],
  ['gatilho', 'por gatilho (queda de 3 pontos)'],
  ['mensal', 'todo mês'],
  ['mensal validado', 'todo mês, validando os dados'],
] as const;

/**
 * Rows of the summary table, each a symptom and the action for it. The column headed "Se sim"
 * holds the second item, so a question must be worded so that "yes" means the problem exists.
 * Writing one where "yes" is the healthy answer would make the advice read backwards. Numbers are
 * not typed here: the table adds them from the position, so inserting or moving a row renumbers
 * the rest.
 */
const PERGUNTAS = [
  ['Trocar um hiperparâmetro refaz a extração?', 'Separe os passos e dê a cada um a sua chave de cache.'],
  [
    'O CI reprova modelos que não mudaram?',
    'Meça o ruído. Compare com o campeão, em várias sementes e com tolerância.',
  ],
  ['O modelo perde acurácia com o tempo?', 'Retreine por calendário ou por gatilho.'],
  [
    'Há drift, e o treino usa todo o histórico?',
    'Teste janelas recentes, sempre medindo no período seguinte.',
  ],
  ['O retreino roda sem olhar os dados?', 'Confira antes as colunas, os nulos e a fração de positivos.'],
  [
    'O modelo retreinado vai direto para produção?',
    'Exija que ele vença o campeão em dados que nenhum dos dois viu.',
  ],
  ['O retreino é caro, e o drift, lento?', 'Espace os retreinos, ou use um gatilho.'],
] as const;

/**
 * Takes no arguments and assembles the whole page on each call. Interpolated numbers follow the
 * measurements, but many conclusions around them are fixed text: "7 pontos atrás", the 82% and 90%
 * after the jump, and phrases such as "por muito pouco" or "o melhor equilíbrio". If the
 * simulation changes, the interpolated values move and these sentences stay, so the prose has to
 * be reread against the new results. The quiz repeats some of the same findings, including the 7
 * points and the 51% of the model that saw only month 9.
 */
export function teoria(): string {
  // Rates and accuracies here are fractions from 0 to 1, scaled only when formatted. The two
  // series are read differently: positivos is indexed by month number, so positivos[9] is the
  // accident month, while acuracias.nunca is read by its ends, the first value as the common
  // starting accuracy and the last as where the abandoned model finishes. The counts in refeitos
  // sit beside typed lists of steps and must agree with them: changing C redoes treinar, avaliar
  // and registrar, which is 3 of 7, and changing the feature window redoes 5, from features
  // onward.
  const { refeitos, portoes, acuracias, politicas, janelas, positivos, estrago } = medidas;
  // These three are compared directly in the prose, while 'mensal validado' is reached only
  // through its key in the policy table. The sentences assume a direction: monthly retraining has
  // more runs, a higher mean accuracy and a higher value than the trigger. The differences are
  // computed as mensal minus the other, so if that order flipped, a negative number would be
  // printed as an advantage. The gains are read against the break-even shown just before them,
  // 2,000 ÷ 1,500, or about 1.3 points per month for one retraining a month.
  const { nunca, gatilho, mensal } = politicas;
  // Leaves out the accident month so that the minimum and maximum describe the normal range of
  // positives. Losing 80% of the positive labels takes a share near 50% down to about 10%, and
  // that single value would become the minimum and hide the gap the check relies on. The callback
  // index works as the month number because the series starts at month 0. After filtering,
  // positions from 9 on no longer match month numbers, so this copy serves for the range only;
  // month 9 itself is read from positivos.
  const mesesBons = positivos.filter((_, mes) => mes !== 9);
  // Standard deviation of the mean of 3 seeds, taking the runs as independent: 0.004 ÷ √3 ≈
  // 0.0023. The relative gate sits 0.005 below the champion, so z ≈ −2.17 and an identical model
  // fails about 1.5% of the time, against about 31% at z = −0.5 for the absolute gate. The limit
  // 0.857 is also halfway between 0.862 and the worse candidate's 0.852, so both errors are
  // equally likely. With one seed the distance is 0.005 ÷ 0.004 = 1.25 deviations, and the worse
  // model passes about 11% of the time. The 0.004 is repeated in the template and must change with
  // this one.
  const dpDaMedia = 0.004 / Math.sqrt(3);

  // Two groups of amounts in the template must not be mixed. The project uses 1,500 per point and
  // 2,000 per retraining, and these have to match the costs behind politicas.valor. The worked
  // example uses 1,000 and 3,000, and its table is calculated in place as (k − 1) ÷ 2 × 1,000 +
  // 3,000 ÷ k. For k = 1, 2, 3, 4 and 6 the totals are 3,000, 2,000, 2,000, 2,250 and 3,000, which
  // is why the text recommends 2 or 3 months. With retraining at 500, k = 1 costs 500 and k = 2
  // costs 500 + 250 = 750, so monthly wins.
  return html`
    <h2>O que é</h2>
    <p>
      O modelo saiu de um notebook em março. Em setembro ele erra mais, e é preciso treiná-lo de novo. Quais células rodar, em
      que ordem, com que arquivo? Quem sabia está de férias.
    </p>
    <p>
      Um <strong>pipeline</strong> de machine learning é esse treino escrito como uma sequência de passos automáticos: extrair os
      dados, validá-los, calcular as features, dividir em treino e teste, treinar, avaliar e registrar o modelo. Cada passo tem
      entradas e saídas definidas, e um comando roda tudo. Em volta dele há três automações:
    </p>
    <ul>
      <li>
        <strong>CI, a integração contínua.</strong> Toda mudança no código roda os testes e um treino curto. No fim há um
        <strong>portão</strong>, uma condição que barra a mudança se a métrica piorou. Em ML, os
        <a href="#/mlops/testes-ml/teoria">testes</a> cobrem também os dados, as features e o modelo.
      </li>
      <li>
        <strong>CD, a entrega contínua.</strong> O artefato aprovado, empacotado com o código que o
        <a href="#/mlops/modelo-em-servico/teoria">serve</a>, vai para produção sem passos manuais. O
        <a href="#/mlops/estrategias-deploy/teoria">deploy é gradual</a>, e, se algo der errado, o rollback traz de volta a
        versão anterior.
      </li>
      <li>
        <strong>CT, o treino contínuo.</strong> O pipeline retreina sozinho quando chegam dados novos ou quando o modelo piora. O
        código não mudou. Quem mudou foi o mundo, e essa mudança se chama <a href="#/mlops/monitoramento-drift/teoria">drift</a>.
      </li>
    </ul>
    <p>
      O guia de MLOps do Google Cloud descreve três níveis de maturidade. No <strong>nível 0</strong>, tudo é manual: o cientista
      de dados treina e entrega um modelo à engenharia. No <strong>nível 1</strong>, o que vai para produção é o próprio pipeline,
      que valida os dados, retreina e valida o modelo sozinho. No <strong>nível 2</strong>, o código do pipeline também é testado
      e publicado por CI/CD.
    </p>

    <h2>Intuição</h2>
    ${figuraCiclos()}
    <p>
      <strong>O pipeline é um grafo.</strong> Avaliar depende do modelo treinado e da divisão dos dados; treinar depende só da
      divisão. Os passos rodam numa <em>ordem topológica</em>, em que ninguém vem antes das suas dependências. Quem cuida disso é
      um programa, o orquestrador. Para não repetir trabalho, ele dá a cada passo uma chave: o hash, uma impressão digital, do
      código, dos parâmetros e das chaves das entradas. Se a chave é a da última vez, a saída guardada ainda serve. Se mudou, o
      passo é refeito, e com ele todos os que dependem dele, porque as chaves deles também mudam.
    </p>
    <p>
      <strong>O portão tem de conhecer o ruído.</strong> Chame de <em>campeão</em> o modelo em produção, e de <em>candidato</em>,
      ou desafiante, o que quer o lugar dele. O mesmo treino dá
      <a href="#/ml/avaliacao-classificacao/teoria">AUC</a> 0,858 com uma
      <a href="#/mlops/reprodutibilidade/teoria">semente</a> e 0,866 com outra. Um limiar fixo colado no campeão, como
      "AUC&nbsp;≥&nbsp;0,860", reprova um modelo idêntico várias vezes por semana. A equipe aprende a rodar de novo até passar, e o
      portão deixa de proteger. Fixar a semente não resolve: basta entrar um exemplo novo, ou mudar a ordem deles, e o sorteio é
      outro. O portão certo compara com o campeão, em várias sementes e com uma tolerância.
    </p>
    <p>
      <strong>Retreinar também é um risco.</strong> O CT aprende o que chegar, inclusive um mês de dados quebrados. O treino
      termina sem nenhuma mensagem de erro, e não há ninguém olhando. Por isso são dois portões: um antes do treino, para os
      dados, e outro depois, para o modelo.
    </p>

    <h2>O pipeline, medido</h2>
    <p>
      No projeto guiado, você monta um pipeline de treino contínuo e o acompanha por 24 meses de dados simulados, do 0 ao 23. O
      modelo é uma regressão logística, e cada mês traz 1.000 exemplos. Há um drift lento, todo mês. Há um salto no mês 14, quando
      um produto novo muda quem compra. Os dois são drift <em>de conceito</em>: os clientes são os de sempre, e muda a relação
      entre as features e o rótulo. E há um acidente: no mês 9, a extração perde 80% dos rótulos positivos, que chegam como
      negativos.
    </p>

    <h3>Cache e portão do CI</h3>
    <p>Quanto mais perto do fim do grafo está a mudança, menos há para refazer:</p>
    ${tabela(
      ['O que mudou', 'Passos refeitos, de 7'],
      [
        ['o parâmetro C (a regularização) do modelo', `${refeitos.c}: treinar, avaliar e registrar`],
        ['a janela das features (de 90 para 60 dias)', `${refeitos.janela}: das features em diante`],
        ['a cópia (snapshot) dos dados brutos', `${refeitos.dados}: todos`],
      ],
    )}
    <p>
      O cache só enxerga o que entra na chave. Se a tabela muda por dentro e continua com o mesmo nome, ele devolve o modelo
      velho. Por isso a chave da extração leva a versão dos dados.
    </p>
    <p>
      Agora, o portão. O campeão tem AUC 0,862, e a medição do CI varia com desvio padrão de 0,004. Simulamos 1.000 execuções com
      um candidato idêntico ao campeão e 1.000 com um candidato 1 ponto pior, de AUC 0,852:
    </p>
    ${tabela(
      ['Portão', 'Reprova o idêntico', 'Aprova o pior'],
      [
        [
          'absoluto: AUC de uma semente ≥&nbsp;0,860',
          p1(portoes.absoluto.falhaAToa),
          p1(portoes.absoluto.deixaPassar),
        ],
        [
          'relativo: média de 3 sementes ≥ campeão −&nbsp;0,005',
          p1(portoes.relativo.falhaAToa),
          p1(portoes.relativo.deixaPassar),
        ],
      ],
    )}
    <p>
      Dá para prever as reprovações à toa com a curva normal. O limiar 0,860 está só meio desvio padrão abaixo do campeão. Já a média
      de 3 sementes varia menos, 0,004&nbsp;÷&nbsp;√3&nbsp;≈&nbsp;${formatar(dpDaMedia, 4)}, e o limiar dela, 0,857, fica a mais
      de dois desvios:
    </p>
    <div class="formula">
      <strong>absoluto</strong><br>z = −0,002 ÷ 0,004 = −0,5<br>P(Z &lt; −0,5) ≈ ${porcento(normalCdf(-0.5))}<br>
      <strong>relativo</strong><br>z = −0,005 ÷ ${formatar(dpDaMedia, 4)} ≈ −${formatar(0.005 / dpDaMedia, 2)}<br>
      P(Z &lt; −${formatar(0.005 / dpDaMedia, 2)}) ≈ ${p1(normalCdf(-0.005 / dpDaMedia))}
    </div>
    <p>
      Só baixar o limiar para 0,857, com uma semente, trocaria um erro pelo outro: o portão aprovaria o modelo pior em
      ${porcento(normalCdf(-0.005 / 0.004))} das vezes. É a média que permite errar pouco dos dois lados, ao preço de três treinos.
      A conta supõe que a AUC do campeão é bem conhecida: meça-a uma vez, com muitas sementes, e guarde.
    </p>

    <h3>Retreinar, e com que dados</h3>
    <p>
      Três políticas partem do mesmo modelo, com ${p1(acuracias.nunca[0]!)} de acurácia. Uma nunca retreina. Outra retreina todo
      mês, com os 3 últimos meses. A terceira usa um <strong>gatilho</strong>: só retreina quando a acurácia cai mais de 3 pontos
      em relação ao mês de estreia do modelo.
    </p>
    ${figuraMeses()}
    <p>
      O modelo abandonado termina em ${p1(acuracias.nunca.at(-1)!)}. O gatilho recupera a maior parte da perda com
      ${gatilho.retreinos} retreinos, contra os ${mensal.retreinos} do mensal. Mas repare no fim do gráfico. O último modelo do
      gatilho foi treinado com dois meses de antes do salto e só um de depois. Estreou com 82% e ficou ali, quando dava para
      chegar a 90%. Este gatilho percebe que o modelo piorou 3 pontos; não percebe que outro seria melhor. E ele depende de os
      rótulos chegarem logo.
    </p>
    <p>
      E quantos meses usar no treino? Essa é a <strong>janela de treino</strong>. Para cada tamanho, treinamos no fim de um mês e
      medimos no seguinte, do mês 7 ao 23:
    </p>
    ${tabela(
      ['Janela', 'Acurácia média', 'No mês 15, após o salto'],
      JANELAS.map((nome, i) => [nome, p1(janelas.media[i]!), p1(janelas.depoisDoSalto[i]!)]),
    )}
    <p>
      O histórico inteiro tem muito mais exemplos e fica 7 pontos atrás: com drift, o dado antigo ensina um padrão que já não
      vale. A janela curta reage depressa, para o bem e para o mal. Ela é a melhor logo depois do salto, mas o modelo que só viu o
      mês 9 acertou ${porcento(janelas.soOMes9)}, o mesmo que uma moeda. Com esse acidente na conta, 3 meses foram o melhor
      equilíbrio, por muito pouco. Sem ele, venceria o último mês, com ${p1(janelasSemOErro[0]!)} contra
      ${p1(janelasSemOErro[1]!)}.
    </p>
    <p>
      Repetimos tudo em 20 outros mundos simulados. O histórico inteiro foi o pior em ${outrosMundos.historicoPerde}. Os 3 meses
      venceram em ${outrosMundos.tresMesesVencem}; com o mês 9 intacto, o último mês venceu nos
      ${outrosMundos.umMesVenceSemOErro}. Aqui, 1.000 exemplos bastam para aprender 8 pesos. Com poucos dados por mês, ou com
      sazonalidade, a resposta pode ser outra: teste a janela como se testa um hiperparâmetro.
    </p>

    <h3>Validar os dados antes de retreinar</h3>
    <p>
      A fração de positivos fica entre ${porcento(Math.min(...mesesBons))} e ${porcento(Math.max(...mesesBons))} em todos os
      meses, menos no 9, em que é ${p1(positivos[9]!)}. Uma linha de código pega isso: exigir que ela fique a até 8 pontos da
      referência, os ${p1(medidas.referencia)} dos três primeiros meses. Só o mês 9 é barrado. Sem a checagem, os modelos em uso
      nos meses 10 a 12 acertaram ${p1(estrago.sem)}, em média. Com ela, o pipeline pulou os 3 retreinos que usariam o mês 9, e o
      modelo anterior segurou ${p1(estrago.com)}.
    </p>
    <p>
      Em dinheiro, cada ponto de acurácia vale ${reais(1500)} por mês, e cada retreino custa ${reais(2000)}. O valor de uma
      política é o que os pontos rendem nos 21 meses, menos os retreinos:
    </p>
    ${tabela(
      ['Política', 'Retreinos', 'Valor (R$)'],
      POLITICAS.map(([chave, nome]) =>
        [nome, String(politicas[chave].retreinos), formatar(politicas[chave].valor, 0)].map((celula) =>
          chave === 'mensal validado' ? `<strong>${celula}</strong>` : celula,
        ),
      ),
    )}
    <p>
      O mensal validado venceu este gatilho também nos ${outrosMundos.mensalValidadoVence} outros mundos. Mas a janela e a queda
      eram palpites. Com treino só no último mês, o mensal validado rende ${reais(noUltimoMes.mensal.valor)}. Um gatilho de 1 ponto
      rende ${reais(noUltimoMes.gatilhoFino.valor)}, com ${noUltimoMes.gatilhoFino.retreinos} retreinos em vez de
      ${noUltimoMes.mensal.retreinos}. Nos outros mundos, esse gatilho venceu em ${outrosMundos.gatilhoFinoVenceOMensal} dos 20, por
      pouco. Em ${outrosMundos.gatilhoFinoPerdeFeio}, perdeu uns ${reais(140_000)}: a referência era baixa, e o salto não o disparou.
      Ajuste a queda e a janela antes de comparar políticas.
    </p>
    <p>
      Um retreino por mês se paga quando rende, em média, mais que isto sobre não retreinar:
    </p>
    <div class="formula">2.000 ÷ 1.500 ≈ ${formatar(2000 / 1500, 1)} ponto por mês</div>
    <p>
      Contra nunca retreinar, o mensal ganhou ${pontos(mensal.media - nunca.media)} pontos. Contra o gatilho, ganhou só
      ${pontos(mensal.media - gatilho.media)}, com ${mensal.retreinos - gatilho.retreinos} retreinos a mais, e a vantagem encolhe
      para ${reais(mensal.valor - gatilho.valor)}. Com o retreino pelo dobro do preço, os dois ficariam quase empatados. É por isso que
      automatizar puxa a frequência para cima: o retreino fica barato. O laboratório faz essa conta.
    </p>
    <p>
      A última etapa junta os dois portões. Além de ter dados válidos, o candidato precisa vencer o campeão por 0,5 ponto, num mês
      que nenhum dos dois viu. No mês 10, a rodada é bloqueada pelos dados do mês 9. No 15, o candidato, que já viu o salto, é
      publicado: acerta ${porcento(noMes16.candidato)}, contra ${porcento(noMes16.campeao)}. No 20, o candidato é igual ao
      campeão, e o campeão fica. A margem existe porque toda troca tem custo e risco, e um ganho minúsculo pode ser sorte da
      amostra. Compare também por segmento, ou <a href="#/mlops/testes-ml/teoria">fatia</a>, como aplicativo e site: um ganho no
      total pode esconder a piora de um grupo.
    </p>

    <h3>Pipelines, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      PERGUNTAS.map(([pergunta, acao], i) => [`${i + 1}. ${pergunta}`, acao]),
    )}

    <h2>Quando usar</h2>
    <ul>
      <li><strong>Um pipeline:</strong> assim que o treino roda mais de uma vez, ou pelas mãos de mais de uma pessoa.</li>
      <li>
        <strong>CI com portão de métrica,</strong> relativo ao campeão: em todo repositório de modelo que vai para produção.
      </li>
      <li>
        <strong>CT:</strong> quando os dados mudam em semanas ou meses e retreinar é barato, como em fraude e recomendação. Se o
        mundo quase não muda, como na leitura de dígitos, ele não se paga.
      </li>
      <li>
        <strong>O nível 2:</strong> quando vários modelos e várias pessoas dividem o mesmo pipeline, e publicá-lo à mão virou o
        gargalo.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>O treino é o mesmo toda vez, seja quem for que o rode.</li>
          <li>O cache poupa o que não mudou.</li>
          <li>O modelo acompanha o drift sem que alguém precise se lembrar.</li>
          <li>Os portões barram dados ruins e modelos piores.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>É mais infraestrutura para manter.</li>
          <li>Um portão mal calibrado vira ruído e acaba ignorado.</li>
          <li>O retreino automático aprende todo defeito que a validação não previu.</li>
          <li>Testar o pipeline pede dados de teste e tempo de máquina.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Sem retreino, um modelo perde 1 ponto de acurácia por mês. Cada ponto vale ${reais(1000)} por mês, e um retreino custa
      ${reais(3000)}. De quanto em quanto tempo retreinar?
    </p>
    <ol>
      <li>
        <strong>O atraso.</strong> Retreinando a cada 3 meses, o modelo trabalha com 0, 1 e 2 meses de atraso: 1, em média. A cada
        k meses, a média é (k&nbsp;−&nbsp;1)&nbsp;÷&nbsp;2.
      </li>
      <li>
        <strong>A perda por mês</strong> é (k&nbsp;−&nbsp;1)&nbsp;÷&nbsp;2&nbsp;×&nbsp;1.000. Dá zero com k = 1, ${reais(1000)} com
        k = 3 e ${reais(2500)} com k = 6.
      </li>
      <li>
        <strong>O retreino por mês</strong> custa 3.000&nbsp;÷&nbsp;k. Nos mesmos casos, ${reais(3000)}, ${reais(1000)} e
        ${reais(500)}.
      </li>
      <li><strong>A soma.</strong> Uma parcela sobe com k, e a outra desce. O melhor é retreinar a cada 2 ou 3 meses:</li>
    </ol>
    ${tabela(
      ['k (meses)', 'Perda', 'Retreino', 'Total por mês'],
      [1, 2, 3, 4, 6].map((k) => {
        const [perda, retreino] = [((k - 1) / 2) * 1000, 3000 / k];
        return [String(k), formatar(perda, 0), formatar(retreino, 0), reais(perda + retreino)];
      }),
    )}
    <p>
      Se a automação baixar o retreino para ${reais(500)}, o mensal vence: custa ${reais(500)} por mês, contra ${reais(750)} a cada
      2 meses. Experimente no laboratório.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Escreva os passos e os portões como funções puras, que só dependem dos argumentos. Assim elas são fáceis de testar, e
      qualquer orquestrador (Airflow, Prefect, Kubeflow, Dagster) pode rodá-las na hora marcada, vários deles com o cache já
      pronto. O <code>holdout</code> são os dados mais recentes, que ficam fora do treino dos dois modelos. Com drift, uma
      <a href="#/mlops/reprodutibilidade/teoria">validação congelada</a> envelhece. Por isso o holdout muda a cada rodada, e o campeão
      é medido de novo, nas mesmas linhas que o candidato.
    </p>
    ${codigo(PIPELINE)}
    <p>
      Por que <code>checar_modelo</code> olha duas métricas? Comparamos, no mês 11 do projeto, o candidato estragado pelo mês 9 com o campeão dos meses
      5 a 7. Em acurácia, ele perde: ${p1(noMes11.candidato.acuracia)} contra ${p1(noMes11.campeao.acuracia)}. Em AUC, ele ganha:
      ${formatar(noMes11.candidato.auc, 3)} contra ${formatar(noMes11.campeao.auc, 3)}. Um portão só de AUC o
      publicaria! A AUC só olha a ordem dos escores, e o defeito empurrou todos para baixo: o modelo diz "sim" a
      ${porcento(noMes11.candidato.dizSim)} dos clientes, quando metade compra. Se o produto decide com um limiar, o portão
      precisa também de uma métrica medida nesse limiar.
    </p>
    <p>
      Ao copiar o código, ajuste os números aos seus dados. Com 5% de positivos, uma tolerância de 8 pontos deixaria passar um mês
      que perdeu todos eles, e a acurácia mal notaria. Aí, aperte <code>tol</code> para uns 2 pontos.
    </p>
    <p class="destaque">
      No CI, rode o mesmo pipeline numa amostra pequena, em várias sementes, e compare com o código do campeão treinado na mesma
      amostra. No CT, registre qual portão bloqueou e por quê, e avise alguém. Um pipeline que para em silêncio pode ser pior que
      um que não para: o modelo envelhece, e todos acham que ele está em dia.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        O guia do Google Cloud desenha os componentes de cada nível de maturidade e mostra onde entram, no CT, os portões dos
        dados e do modelo.
      </li>
      <li>
        <em>The ML Test Score</em>, de Breck e colegas, lista 28 testes de dados, modelo, infraestrutura e monitoramento, e os
        transforma numa nota de prontidão para produção.
      </li>
      <li>
        <em>Data Validation for Machine Learning</em> vai além da fração de positivos: infere um esquema dos dados e procura
        anomalias em cada lote. O TensorFlow Data Validation implementa a ideia.
      </li>
      <li>
        Kreuzberger, Kühl e Hirschl propõem uma definição de MLOps e uma arquitetura de referência, tiradas da literatura e de
        entrevistas com quem faz.
      </li>
    </ul>
  `;
}
