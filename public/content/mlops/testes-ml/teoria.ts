/*
 * Builds the theory page of the lesson as one HTML string. Results of the guided project come from
 * medidas, results of repetitions and larger simulations come from dados, and the figures of the
 * worked example are calculated by alarmeValidacao on each call. teoria gathers these values first
 * and then interpolates them into the text, along with the two figures, the suite table and a
 * Python listing. No state is kept between calls. Many numbers in the prose are typed directly
 * beside interpolated ones, so a new measurement calls for rereading the sentences around it.
 */
import { comSinal, formatar, n3, p1, porcento } from '../../../src/formato';
import { alarmeValidacao } from '../../../src/labs/math/mlops/exatas';
import { codigo, forte, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/testes-ml';
import { bootstrap, emCemMil, lotesNovos, perdaNaContaNova, vinteVezes } from './dados';
import { figuraAlvos, figuraFatias } from './figuras';

/**
 * Python shown to the reader and not run by the app. Its braces carry no dollar sign, so the
 * template leaves them intact. In anomalias, missing columns return first because indexing them
 * would raise an error. A null is false in between, so it counts as out of range; with 500 rows,
 * 25 such values pass the 5% limit and 26 fail. Channels become strings before sorting because a
 * null mixed with text cannot be ordered. The 0.01 margin in the delay test ignores tiny drops,
 * and a slice under 150 rows returns early, which pytest counts as a pass.
 */
const SUITE = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  # pip install pytest pandas scikit-learn
  import pytest
  from sklearn.metrics import brier_score_loss, roc_auc_score

  FAIXAS = {'idade': (18, 68), 'renda': (960, 13_700), 'atrasos': (0, 4)}
  CANAIS = {'agencia', 'app', 'web'}


  def anomalias(df):
      ausentes = [c for c in [*FAIXAS, 'canal'] if c not in df]
      if ausentes:
          return [f'{c}: coluna ausente' for c in ausentes]
      # Aqui, um nulo conta como fora da faixa.
      fora = [f'{c}: fora da faixa' for c, (minimo, maximo) in FAIXAS.items()
              if (~df[c].between(minimo, maximo)).mean() > 0.05]
      novos = sorted(map(str, set(df['canal']) - CANAIS))
      return fora + [f'canal: valor novo {v}' for v in novos]


  def test_esquema(lote):
      assert anomalias(lote) == []


  def test_ganha_do_trivial(modelo, teste, taxa_treino):
      brier = brier_score_loss(teste['y'], modelo.prob(teste))
      trivial = ((taxa_treino - teste['y']) ** 2).mean()
      assert 1 - brier / trivial >= 0.05


  def test_regiao_nao_importa(modelo, teste):
      troca = {'norte': 'sul', 'sul': 'norte'}
      trocado = teste.assign(regiao=teste['regiao'].map(troca))
      mudou = abs(modelo.prob(trocado) - modelo.prob(teste)) > 0.05
      assert mudou.mean() <= 0.01


  def test_atraso_nao_baixa_o_risco(modelo, teste):
      pior = teste.assign(atrasos=teste['atrasos'] + 1)
      caiu = modelo.prob(pior) < modelo.prob(teste) - 0.01
      assert caiu.mean() <= 0.01


  @pytest.mark.parametrize(
      'filtro', ['canal == "app"', 'renda < 2400', 'meses_conta < 12'])
  def test_fatia_nao_piora(modelo, atual, teste, filtro):
      fatia = teste.query(filtro)
      if len(fatia) < 150:
          return  # pouco dado para julgar
      auc = roc_auc_score(fatia['y'], modelo.prob(fatia))
      auc_atual = roc_auc_score(fatia['y'], atual.prob(fatia))
      assert auc >= auc_atual - 0.02
`;

/**
 * Turns a fraction into percentage points without a unit, because the sentences add the word
 * themselves. A deviation of 0.02133 with two decimals becomes 2.13, written in the app's number
 * format.
 */
const pontos = (fracao: number, casas: number) => formatar(100 * fracao, casas);

/**
 * The Record type ties the labels to the keys of medidas.suite: adding a candidate there without a
 * name here stops compilation. The order of the entries is the order of the table rows. One key,
 * 'arvores monotonas', is also read by name in figuras.ts to decide which slices to highlight.
 */
const CANDIDATOS: Record<keyof typeof medidas.suite, string> = {
  'com regiao': 'Logística com a região',
  arvores: 'Árvores',
  'arvores monotonas': 'Árvores monotônicas',
  bugado: 'Modelo com o bug',
};

/**
 * Turns the suite results into a table with one row per candidate and one column per test, the
 * last one merging two tests. Nothing is tested again here: the verdicts come from the lists of
 * failures stored in medidas. The text that introduces the table says the results are for the day
 * 1 batch, so the stored suite has to be the one measured with that batch.
 */
function tabelaDaSuite(): string {
  // Object.entries types its keys as plain strings, although they are the keys of CANDIDATOS. That
  // is why the next step needs a cast before it can index medidas.suite.
  const linhas = Object.entries(CANDIDATOS).map(([id, nome]) => {
    // The two lists play different parts: falhas names the tests that failed, and pioras names the
    // slices behind a failure in the slice test. The first decides the verdict and the second only
    // explains it in parentheses.
    const { falhas, pioras } = medidas.suite[id as keyof typeof CANDIDATOS];
    // Accepts several test names and reports a failure if at least one is in falhas, which lets
    // one cell stand for two tests. The names are plain strings that must match those stored in
    // medidas exactly. The compiler does not check them, and a name absent from the list reads as
    // "passa".
    const veredito = (...testes: string[]) =>
      testes.some((t) => falhas.includes(t)) ? forte('falha') : 'passa';
    // Shortens the cell when the candidate is worse in all slices. The comparison looks only at
    // the lengths, so it relies on pioras holding names from medidas.fatias without repetition. It
    // also expects at least one name, which fits the text after the table, where the four
    // candidates all fail in some slice.
    const onde = pioras.length === medidas.fatias.length ? 'todas' : pioras.join(', ');
    // The cells follow the order of the headers passed to tabela, and nothing links them by name,
    // so a new column has to be inserted at the same position in both places. In the last cell, a
    // batch that passes the schema but fails the distribution test still shows a failure.
    return [
      nome,
      `${veredito('fatias')} (${onde})`,
      veredito('invariancia'),
      veredito('direcional'),
      veredito('trivial'),
      veredito('esquema', 'distribuicao'),
    ];
  });
  // The six headers pair by position with the six cells of each row built above. The fifth one,
  // Trivial, refers to the skill test against the baseline that predicts the positive rate for
  // everyone.
  return tabela(
    ['Candidato', 'Fatias contra o atual', 'Invariância', 'Direcional', 'Trivial', 'Esquema e distribuição'],
    linhas,
  );
}

/** O portão do laboratório: 35% de positivos na referência, e um lote ruim com 40%. */
const portao = (n: number, tol: number) => alarmeValidacao({ p: 0.35, n, tol, desvio: 0.05 });

/**
 * Takes no arguments and is called by the getter in index.ts. Units decide which formatter a value
 * needs. Fractions such as 0.16 go through porcento, p1 or pontos, and AUC values go through n3.
 * Losses and gains already in points, such as those in emCemMil and bootstrap, go straight to
 * formatar or comSinal. The mean gain of the monotonic restriction is also in points, so it is
 * divided by 100 before n3 shows it as AUC: 0.5 point would be 0.005.
 */
export function teoria(): string {
  // Some of these are pairs read by position. In rendasFora and limiares, the first item is the
  // low end of the range and the second the high end. In porRegiao, each list has the north first
  // and the south second, the order the sentence uses. Swapping the items would still compile and
  // would invert the meaning of the text. The exclamation marks where they are read only tell the
  // compiler that the item exists; they check nothing at run time.
  const { acuracia, auc, campanha, habilidade, limiares, porRegiao, rendasFora } = medidas;
  // Both are ranges with de and ate, taken over the 20 repetitions of the project. They back the
  // comparison between the two measures: the AUC of the model with the bug varies by luck, while
  // its skill stays under the 0.05 the suite demands. The sentence says "sempre", so it holds only
  // while habilidadeComBug.ate is below 0.05.
  const { aucComBug, habilidadeComBug } = vinteVezes;
  // The first guess of the worked example: batches of 500 rows and a tolerance of 3 points. The
  // deviation dp0 is √(0.35 × 0.65 ÷ 500) ≈ 0.0213, so 0.03 is about 1.4 deviations and falso
  // comes to about 16%. Over 30 daily batches that is nearly 5 false alarms, the number the text
  // quotes.
  const apertado = portao(500, 0.03);
  // Depends on the previous result: it repeats the gate with the tolerance that apertado found for
  // one false alarm a year. About 3 deviations of 0.0213 give 0.064, so the upper limit is near
  // 41.4%. A real rise to 40% stays under that limit, and so a batch of 500 rows is stopped in
  // only about a quarter of the cases. Only deteccao is read from it.
  const folgado = portao(500, apertado.tolParaAlvo);
  // Ten days of batches joined together. With ten times the rows, the deviation is divided by √10
  // and falls from 0.0213 to about 0.0067, so 3 deviations take only 0.02. The limit becomes about
  // 37%, well below 40%, which supports the claim that the rise is caught almost always. The text
  // reads only dp0 and tolParaAlvo here; the 0.03 passed in does not appear in that step.
  const grande = portao(5000, 0.03);

  // Interpolated values follow their sources, but the sentences around them are fixed. The 2,1
  // points and 750 clients of the low-income slice, the 281 clients of the new accounts and the
  // batch table with its 100% and 25% are typed by hand. So are conclusions such as "nenhum
  // candidato passa" and "a AUC até subiu". In the worked example the 35%, the 500 rows and the
  // 40% repeat the arguments of portao, and its "quase 5" and "z ≈ 3" are results written out.
  // Changing those arguments means rewriting these steps too.
  return html`
    <h2>O que é</h2>
    <p>
      Numa segunda-feira, o sistema de cadastro passa a mandar a renda em milhares: 4,2 no lugar de 4.200. Ninguém mexeu no
      código do treino. Todos os testes de unidade passam, o retreino termina sem erro, e um modelo errado vai para o ar.
    </p>
    <p>
      No software comum, o comportamento está no código, e testar o código basta. Num modelo, o comportamento vem dos dados
      que ele viu. Um código de treino perfeito pode aprender a coisa errada. Por isso os testes de ML têm quatro alvos:
    </p>
    <ul>
      <li>
        <strong>Os dados.</strong> Todo lote que entra no treino ou chega para previsão é conferido com um
        <strong>esquema</strong>: a descrição das colunas, dos tipos, das faixas, das categorias conhecidas e dos nulos
        aceitos. Depois, é comparado com a distribuição de uma referência.
      </li>
      <li>
        <strong>O código.</strong> As features têm testes de unidade, como qualquer função: casos de borda, divisão por zero,
        datas. Outro teste roda o treino de ponta a ponta numa amostra pequena.
      </li>
      <li>
        <strong>O modelo.</strong> São os testes de comportamento. Ele ganha de um modelo trivial? Fica igual quando muda o
        que não deveria importar (invariância)? Vai para o lado certo quando muda o que importa (teste direcional)? Piora em
        algum grupo (fatias)?
      </li>
      <li>
        <strong>O serviço.</strong> Latência e erros, assunto da lição sobre o
        <a href="#/mlops/modelo-em-servico/teoria">modelo em serviço</a>. O
        <a href="#/mlops/skew-feature-store/teoria">skew</a>, quando uma feature sai de um jeito no treino e de outro no
        serviço. E o <a href="#/mlops/monitoramento-drift/teoria">drift</a> (ou deriva), a mudança dos dados com o tempo.
      </li>
    </ul>
    <p>
      Esta lição trata dos dados e do modelo. Se for começar por um só, comece pelos dados: é o teste que mais rende.
      Ferramentas como TFDV, Great Expectations e pandera conferem cada lote novo com um esquema tirado de dados aprovados.
      Os testes de comportamento vêm do CheckList (Ribeiro e colegas, 2020). Foram propostos para modelos de linguagem e
      servem para qualquer modelo.
    </p>

    <h2>Intuição</h2>
    ${figuraAlvos()}
    <p>
      <strong>O que quebra sem erro.</strong> Um defeito que derruba o programa se anuncia sozinho. Os perigosos são os
      outros: a renda em milhares, um canal de vendas que o modelo nunca viu, um quarto das linhas sem o histórico de
      atrasos, as linhas de X reordenadas sem o y. Num pipeline que preenche nulos e ignora categorias novas, nenhum deles
      levanta exceção. O treino roda, e o serviço responde com um modelo errado.
    </p>
    <p>
      <strong>Testes de modelo são estatísticos.</strong> Um teste de unidade dá sempre a mesma resposta. Uma medida feita em
      500 linhas varia de um lote para outro, mesmo quando nada mudou. O limiar do teste precisa conhecer esse ruído, e por
      isso se calibra em lotes bons. Vale o mesmo para o portão do CI, o teste automático que barra uma mudança, na lição de
      <a href="#/mlops/pipelines-ci-cd/teoria">pipelines</a>.
    </p>
    <p>
      <strong>Compare com o modelo atual, não com uma régua fixa.</strong> Um grupo de clientes pode ter uma métrica baixa
      só porque é difícil de prever. Barrar o candidato por isso não ajuda esses clientes. O que importa é se, para eles, o
      candidato é pior que o modelo que já está em produção, o campeão da lição anterior.
    </p>

    <h2>Os testes, medidos</h2>
    <p>
      O projeto guiado testa um modelo de crédito, que estima a chance de um cliente atrasar a fatura. Os dados são
      simulados: 4.000 clientes de treino, que servem de referência, 3.000 de teste e seis lotes diários de 500 linhas. Em
      produção está uma regressão logística, e há quatro candidatos ao lugar dela. A métrica é a
      <a href="#/ml/avaliacao-classificacao/teoria">AUC</a>: a chance de quem atrasou receber um escore maior que o de quem
      pagou em dia.
    </p>

    <h3>O esquema pega o que é grosseiro</h3>
    ${tabela(
      ['Lote', 'O que aconteceu', 'O esquema acusou'],
      [
        ['Dia 1', 'nada', 'nada'],
        ['Dia 2', 'a renda veio em milhares', 'renda: 100% fora da faixa'],
        ['Dia 3', 'surgiu um canal novo', 'canal: valor novo, "parceiro"'],
        ['Dia 4', 'uma junção de tabelas falhou em parte', 'atrasos: 25% de nulos'],
        ['Dia 5', 'uma coluna sumiu da extração', 'meses de conta: coluna ausente'],
        ['Dia 6', 'campanha para jovens, só no app', forte('nada')],
      ],
    )}
    <p>
      As faixas do esquema vão do percentil 0,5 ao 99,5 da referência, para não dependerem de um único cliente extremo. Com
      isso, cerca de 1% de um lote bom fica de fora por definição. Em lotes bons de 500 linhas, a fração de rendas fora da
      faixa foi de ${p1(rendasFora[0]!)} a ${p1(rendasFora[1]!)}. Por isso o teste tolera até 5%.
    </p>

    <h3>A distribuição pega o que o esquema não vê</h3>
    <p>
      No dia 6, todos os valores são válidos. Ter 24 anos e usar o app é normal; estranho é o lote inteiro ser assim. Na
      referência, metade dos clientes vem pelo app. Na campanha, são 90%, uma diferença de 0,4.
    </p>
    <p>
      A <strong>distância L∞</strong> ("L infinito") é isso: a maior diferença de proporção entre as categorias dos dois
      lados. Numa coluna numérica, as categorias são as faixas de um histograma, aqui dez, cortadas nos decis da referência.
      A conta é fácil. O difícil é escolher o limiar.
    </p>
    ${tabela(
      ['Limiar', 'Lotes bons com alarme (de 40)', 'Dia 6'],
      [
        ['Fixo e "rigoroso": 0,03', forte(String(medidas.alarmeFixo)), 'dispara'],
        [
          'Calibrado: 1,2 × a maior distância em 40 lotes bons',
          '0 (por construção)',
          `dispara na idade (${n3(campanha.idade)}) e no canal (${n3(campanha.canal)})`,
        ],
      ],
    )}
    <p>
      <strong>Conta à mão.</strong> Uma faixa tem 10% dos clientes. Num lote de 500, a proporção dela oscila com desvio padrão
      √(0,1 × 0,9 ÷ 500) ≈ 0,013. O limiar de 0,03 fica a 2,2 desvios, e a faixa passa dele em cerca de 3% dos lotes. Parece
      pouco. Mas são até 10 faixas em cada uma das 5 colunas numéricas, mais os canais: umas 50 chances por lote. Quase todo
      lote dispara em algum lugar. Os limiares calibrados, um por coluna, ficaram entre ${n3(limiares[0]!)} e
      ${n3(limiares[1]!)}.
    </p>
    <p>
      O zero da tabela não é uma promessa: são os mesmos 40 lotes que definiram o limiar. Simulamos outros
      ${formatar(lotesNovos.total, 0)} lotes bons, e ${lotesNovos.alarmes} dispararam, cerca de um por mês de lotes diários.
      No laboratório, mexa na tolerância e veja quanto custa calar cada alarme falso.
    </p>

    <h3>Invariância e direção</h3>
    <p>
      Por um acidente da amostra, no treino os clientes do norte atrasaram mais que os do sul:
      ${porcento(porRegiao.treino[0]!)} contra ${porcento(porRegiao.treino[1]!)}. No teste, a diferença some:
      ${porcento(porRegiao.teste[0]!)} contra ${porcento(porRegiao.teste[1]!)}. O modelo que usa a região aprendeu o acidente.
    </p>
    <p>
      Para descobrir isso, pegue um cliente, troque só a região e preveja de novo. É o <strong>teste de invariância</strong>:
      a previsão deveria ficar onde estava. No <strong>teste direcional</strong>, você soma um atraso ao histórico, e o risco
      não pode cair. Nenhum dos dois precisa de rótulos.
    </p>
    <table class="tabela">
      <thead>
        <tr><th>Teste</th><th>Modelo</th><th>Resultado</th><th>AUC no teste</th></tr>
      </thead>
      <tbody>
        <tr>
          <td rowspan="2">Invariância: trocar norte e sul muda a probabilidade em mais de 0,05?</td>
          <td>com a região</td>
          <td><strong>${p1(medidas.quebra)} dos clientes</strong></td>
          <td>${n3(auc.comRegiao)}</td>
        </tr>
        <tr><td>sem a região</td><td>0%</td><td>${n3(auc.atual)}</td></tr>
        <tr>
          <td rowspan="3">Direcional: com um atraso a mais, o risco cai mais de 0,01?</td>
          <td>logística</td>
          <td>0%</td>
          <td>${n3(auc.atual)}</td>
        </tr>
        <tr>
          <td>árvores (gradient boosting)</td>
          <td><strong>${p1(medidas.violacoes)} dos clientes</strong></td>
          <td>${n3(auc.arvores)}</td>
        </tr>
        <tr><td>árvores com restrição monotônica</td><td>0%</td><td>${n3(auc.monotonicas)}</td></tr>
      </tbody>
    </table>
    <p>
      Pela AUC, os modelos são quase iguais: todos ficam entre ${n3(auc.comRegiao)} e ${n3(auc.monotonicas)}. Ela não denuncia
      nenhum dos dois defeitos.
    </p>
    <p>
      A <strong>restrição monotônica</strong> (<code>monotonic_cst</code>, no scikit-learn) proíbe a previsão de cair quando
      uma feature cresce e as outras ficam fixas. Aqui ela vale para os atrasos e para a razão entre dívidas e renda. Não
      custou nada, e a AUC até subiu: as violações eram ruído que as <a href="#/ml/ensembles/teoria">árvores</a> tinham
      decorado. Refizemos o projeto com 20 outras amostras. As árvores livres violaram em ${p1(vinteVezes.violacoes.de)} a
      ${p1(vinteVezes.violacoes.ate)} dos clientes, e em nenhuma das 20 a restrição baixou a AUC (o ganho médio foi de
      ${n3(vinteVezes.ganhoDaRestricao / 100)}). Isso porque, nestes dados, a direção imposta é verdadeira. Impor uma falsa
      pode piorar o modelo.
    </p>

    <h3>Fatias: absoluto contra relativo</h3>
    <p>
      No teste inteiro, as árvores monotônicas ganham da logística: ${n3(auc.monotonicas)} contra ${n3(auc.atual)}. Falta olhar
      as <strong>fatias</strong>, grupos de clientes avaliados à parte. O teste <em>absoluto</em> reprova a fatia que fica mais
      de 0,05 abaixo da AUC geral do próprio candidato. O <em>relativo</em> reprova a que fica mais de 0,02 abaixo do modelo
      atual, na mesma fatia. Cada um aponta um culpado diferente.
    </p>
    ${figuraFatias()}
    <p>
      Os 2,1 pontos podem ser ruído? Fizemos um <a href="#/estatistica/amostragem-intervalos/teoria">bootstrap</a> pareado:
      sorteamos com reposição os 750 clientes de renda baixa e medimos os dois modelos em cada reamostra. A diferença ficou
      abaixo de zero em ${porcento(bootstrap.abaixoDeZero)} das ${bootstrap.reamostras} reamostras, com intervalo de 95% de
      ${comSinal(bootstrap.de, 1)} a ${comSinal(bootstrap.ate, 1)} ponto.
    </p>
    <p>
      É por pouco, e escolhemos a pior de sete fatias, o que pede uma confirmação em dados novos. Na simulação, isso é fácil:
      em 100 mil outros clientes, o candidato perde ${formatar(emCemMil.perdaNaRendaBaixa, 1)} pontos na renda baixa. A piora é
      real. Mesmo com a AUC geral mais alta, ele não deve ir para o ar antes que alguém olhe essa fatia.
    </p>
    <p>
      Nem tudo se confirma. Nos 100 mil, a vantagem geral do candidato encolhe para ${formatar(emCemMil.ganhoGeral, 1)} ponto.
      Nas 20 repetições do projeto, ele só ganhou da logística em ${vinteVezes.vitoriasDoCandidato}, e perdeu na renda baixa
      em todas. E a renda alta nem é tão difícil: nos 100 mil, o modelo atual faz ${n3(emCemMil.aucDoAtualNaRendaAlta)} ali, e
      o candidato fica ${formatar(emCemMil.perdaNaRendaAlta, 1)} ponto atrás. Com 750 clientes, a AUC de uma fatia oscila
      uns 2 pontos só por acaso. É mais um motivo para não julgá-la por uma régua fixa.
    </p>

    <h3>O modelo que aprendeu ruído</h3>
    <p>
      Um passo do pipeline reordenou X e esqueceu o y. Cada cliente ficou com o rótulo de outro, e o treino rodou sem erro.
      Para pegar isso, compare o modelo com o <strong>trivial</strong>, o baseline que prevê para todos a taxa de positivos do
      treino.
    </p>
    <p>
      A régua é o Brier, a média de (p − y)², em que p é a probabilidade prevista. A <strong>habilidade</strong> é
      1 − (Brier do modelo ÷ Brier do trivial). Vale 1 para quem acerta tudo com certeza, 0 para quem empata com o trivial e
      menos que 0 para quem perde dele.
    </p>
    <table class="tabela">
      <thead>
        <tr><th>Medida</th><th>Modelo certo</th><th>Modelo com o bug</th></tr>
      </thead>
      <tbody>
        <tr>
          <td>Acurácia no próprio treino</td>
          <td>${p1(acuracia.atual)}</td>
          <td>${p1(acuracia.bugado)} (parece razoável)</td>
        </tr>
        <tr>
          <td>Classe majoritária</td>
          <td colspan="2">${p1(acuracia.majoritaria)}: o modelo com o bug só prevê "não atrasa"</td>
        </tr>
        <tr><td>AUC no teste</td><td>${n3(auc.atual)}</td><td>${n3(auc.bugado)}</td></tr>
        <tr>
          <td>Habilidade sobre o trivial (Brier)</td>
          <td>${n3(habilidade.atual)}</td>
          <td><strong>${n3(habilidade.bugado)}</strong></td>
        </tr>
      </tbody>
    </table>
    <p>
      A AUC passou de 0,5 por sorte. Os pesos desse modelo são minúsculos e saíram ao acaso, mas multiplicam features que
      importam. Como a AUC só olha a ordem dos escores, basta um peso cair do lado certo. Nas 20 repetições, a AUC do modelo
      com o bug foi de ${formatar(aucComBug.de)} a <strong>${formatar(aucComBug.ate)}</strong>. A habilidade é uma régua mais
      dura: ficou entre ${comSinal(habilidadeComBug.de)} e ${comSinal(habilidadeComBug.ate)}, sempre abaixo do mínimo de 0,05
      que a suíte exige.
    </p>

    <h3>A suíte inteira</h3>
    <p>A suíte reúne todos os testes e só aprova quem passa em todos. Com o lote do dia 1:</p>
    ${tabelaDaSuite()}
    <p>
      Nenhum candidato passa, e o modelo atual fica. Os quatro falham em alguma fatia, e só as árvores monotônicas não caem
      em mais nada. Cada reprovação diz onde olhar, e numa fatia pequena o acaso pesa. A conta nova tem 281 clientes: a
      logística com a região perde ${formatar(perdaNaContaNova.noTeste, 1)} pontos nela, mas nos 100 mil perde cerca de
      ${formatar(perdaNaContaNova.emCemMil, 0)} ponto, abaixo do limiar.
    </p>
    <p>
      Repare que o modelo com o bug passa na invariância, porque não usa a região, e no direcional, porque responde quase o
      mesmo para todo mundo. Nas 20 repetições, o direcional só o pegou em ${vinteVezes.bugCaiNoDirecional}. É por isso que um
      teste só não basta.
    </p>
    <p>
      Com o lote do dia 2, até o melhor candidato cairia no esquema e na distribuição. Num pipeline, esses dois testes vêm
      primeiro e param o retreino antes que exista um modelo.
    </p>

    <h3>Testes de ML, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Teste'],
      [
        [
          '1. O lote tem as colunas, os tipos e as faixas de sempre?',
          'Esquema inferido de dados aprovados, a cada lote',
        ],
        [
          '2. Os valores são válidos, mas o público mudou?',
          'Distância entre distribuições, com limiar calibrado em lotes bons',
        ],
        ['3. O modelo aprendeu alguma coisa?', 'Habilidade sobre o trivial, e não só a acurácia'],
        ['4. Algo que não deveria importar muda a previsão?', 'Invariância: troque o valor e meça'],
        [
          '5. A previsão vai para o lado que o negócio espera?',
          'Direcional; se falhar, restrição monotônica',
        ],
        ['6. Algum grupo piorou?', 'Fatias contra o modelo atual, com tamanho mínimo e bootstrap'],
        [
          '7. O teste dispara à toa toda semana?',
          'O limiar não conhece o ruído: recalibre antes que todos aprendam a ignorá-lo',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Esquema e distribuição:</strong> em todo lote que entra num retreino automático. No serviço, o esquema vale
        para cada requisição, e a distribuição, para as requisições de um período. É o teste mais barato e o que mais pega. Mas
        só recuse uma requisição pelo <a href="#/mlops/modelo-em-servico/teoria">contrato de entrada</a>, que barra o
        impossível: as faixas dos percentis barrariam também clientes de verdade.
      </li>
      <li>
        <strong>Trivial, invariância e direção:</strong> em todo candidato, no CI do modelo. A lista vem de quem conhece o
        negócio. O que não pode importar: região, gênero, nome? O que tem direção conhecida: mais atrasos, mais risco? Passar
        na invariância não prova que o modelo é justo, porque outra coluna, como o CEP, pode fazer o papel da região.
      </li>
      <li>
        <strong>Fatias:</strong> sempre que há grupos tratados de modo diferente, como canais, regiões e clientes novos. E
        sempre contra o modelo atual.
      </li>
      <li>
        <strong>Testes de unidade:</strong> em todo código de features, como em qualquer software. Mais ainda nas features que
        foram reescritas para o serviço.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Pegam erros que não levantam exceção.</li>
          <li>Barram o dado ruim antes que ele vire um modelo ruim.</li>
          <li>Transformam o que o negócio espera em verificações automáticas.</li>
          <li>Mostram a piora que a média esconde.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>São estatísticos: um limiar mal calibrado vira alarme falso.</li>
          <li>Invariâncias e direções exigem conhecer o assunto.</li>
          <li>Fatias pequenas são ruidosas e pedem um tamanho mínimo.</li>
          <li>Uma suíte grande demais barra tudo e acaba desligada.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Um portão confere a fração de positivos de cada lote diário. Na referência, ela é de 35%, e os lotes têm 500 linhas. O
      lote é barrado se a fração dele se afastar dos 35% mais que uma tolerância. Qual tolerância?
    </p>
    <ol>
      <li>
        <strong>O ruído.</strong> Num lote bom, a fração oscila com desvio padrão √(0,35 × 0,65 ÷ 500) ≈
        ${pontos(apertado.dp0, 2)} pontos percentuais.
      </li>
      <li>
        <strong>O palpite: 3 pontos.</strong> São 3 ÷ ${pontos(apertado.dp0, 2)} ≈ ${formatar(0.03 / apertado.dp0)} desvio. Pela
        <a href="#/estatistica/distribuicao-normal/teoria">curva normal</a>, um lote bom passa disso, para cima ou para baixo,
        em cerca de ${porcento(apertado.falso)} das vezes. São quase 5 lotes bons barrados por mês.
      </li>
      <li>
        <strong>Um alarme falso por ano.</strong> A chance por lote precisa cair para 1 ÷ 365, metade de cada lado. Isso pede
        z ≈ 3 desvios, uma tolerância de 3 × ${pontos(apertado.dp0, 2)} ≈ ${pontos(apertado.tolParaAlvo, 1)} pontos.
      </li>
      <li>
        <strong>O preço.</strong> Agora uma subida só dispara o portão depois dos ${p1(0.35 + apertado.tolParaAlvo)}. Se a taxa subir de
        verdade para 40%, o lote é barrado em apenas ${porcento(folgado.deteccao)} das vezes.
      </li>
      <li>
        <strong>A saída: lotes maiores.</strong> Junte dez dias. Com 5.000 linhas, o ruído cai para ${pontos(grande.dp0, 2)}
        ponto, os mesmos 3 desvios são ${pontos(grande.tolParaAlvo, 1)} pontos, e a subida para 40% é pega praticamente sempre.
        Em troca, a resposta demora mais.
      </li>
    </ol>
    <p>O laboratório abre com esse portão. Mude o tamanho do lote e a tolerância para refazer as contas.</p>

    <h2>Como usar no código</h2>
    <p>
      Esta é uma suíte pequena em pytest, para rodar no CI do modelo e no pipeline de retreino. Os argumentos
      <code>lote</code>, <code>modelo</code>, <code>atual</code>, <code>teste</code> e <code>taxa_treino</code> são
      <em>fixtures</em>: funções suas, num arquivo <code>conftest.py</code>, que carregam cada coisa. Como no projeto,
      <code>modelo.prob(df)</code> devolve a probabilidade de cada linha. O esquema traz só quatro colunas: no seu, ponha
      todas.
    </p>
    ${codigo(SUITE)}
    <p class="destaque">
      💡 Em produção, prefira uma ferramenta pronta (TFDV, Great Expectations, pandera) para manter o esquema, e guarde as
      estatísticas de cada lote. Trate um alarme como um teste de unidade quebrado: alguém investiga, e o limiar só muda com
      uma justificativa por escrito.
    </p>

    <h2>Para ir além</h2>
    <p>Os textos estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Uma rubrica:</strong> o <em>ML Test Score</em>, de Breck e colegas, lista 28 testes de dados, modelo,
        infraestrutura e monitoramento. Deles sai uma nota, que diz se o seu sistema está pronto para a produção.
      </li>
      <li>
        <strong>Testes de comportamento:</strong> o CheckList os organiza em funcionalidade mínima, invariância e expectativa
        direcional. Com ele, os autores acharam falhas em modelos comerciais de acurácia alta.
      </li>
      <li>
        <strong>Validação de dados em escala:</strong> <em>Data Validation for Machine Learning</em> e a documentação do TFDV
        mostram como inferir o esquema e comparar distribuições, entre lotes e entre o treino e o serviço.
      </li>
      <li>
        <strong>Restrições monotônicas:</strong> a documentação do scikit-learn mostra como impor uma direção ao gradient
        boosting.
      </li>
    </ul>
  `;
}
