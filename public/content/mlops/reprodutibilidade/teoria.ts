/*
 * Builds the HTML text of a lesson on reproducible model training, mixing fixed prose with
 * measured numbers. The exported function takes results from the guided project and from the
 * lesson's own data module, derives a few standard errors and margins from them, and drops
 * everything into one template through the small formatters below. The code listings are constants
 * filled in when the module loads, so a call only formats numbers, builds tables and figures and
 * joins the pieces. Accuracies, gains and deviations travel as fractions and become percentages or
 * points only at the moment they are written.
 */
import { comSinal, formatar, p1, porcento } from '../../../src/formato';
import { desvioPadrao } from '../../../src/labs/math/estatistica/descritiva';
import { ruidoMetrica } from '../../../src/labs/math/mlops';
import { codigo, html, py, tabela } from '../../texto';
import { EXPERIMENTOS, medidas } from '../projetos/reprodutibilidade';
import { sementes, simulado } from './dados';
import { figuraEntradas, figuraMlflow, figuraSementes } from './figuras';

/**
 * Opens each of the four listings below. It starts with # because that marks a comment both in
 * Python and in the shell, and one of the listings is made of shell commands. The listings read it
 * while the module is loading, so it has to stay declared above them: a const used before its
 * declaration throws.
 */
const AVISO = '# para rodar no seu PC (não roda neste app)';

/**
 * Turns a fraction into percentage points without a unit, because the sentence around it supplies
 * the word. A standard error of 0.0139 is passed on as 1.39 and asked for with one decimal, which
 * reads as 1.4. Deviations are shown with two decimals through the second argument, since at one
 * decimal values this small lose most of their detail. Use it for differences and spreads;
 * accuracy levels in the text go through p1 instead.
 */
const emPontos = (fracao: number, casas = 1) => formatar(100 * fracao, casas);
/**
 * Used where the direction of a change matters, such as the best and worst gain of a single seed.
 * It takes exactly one parameter, and the next helper depends on that: map also hands over the
 * index, which is ignored here. With an optional number of decimals, as in emPontos, the index
 * would land in it, and the two ends of an interval would be written with 0 and 1 decimals.
 */
const ganho = (fracao: number) => comSinal(100 * fracao, 1);
/**
 * Writes the two ends in the order given, without sorting, so callers must pass the lower end
 * first. The ends are fractions: 0.004 and 0.012 are formatted as 0.4 and 1.2 points and joined by
 * " a ". The readonly parameter lets it accept fixed tuples as well as the array literal built for
 * the corrected interval further down.
 */
const intervalo = (pontas: readonly number[]) => pontas.map(ganho).join(' a ');

/** O t de Student de um intervalo de 95% com 20 sementes. */
const T = 2.093;

/**
 * Serves twice in the experiment table: its keys choose which runs are shown, and its values fill
 * the last column. The order of the rows comes from EXPERIMENTOS, not from here. A key that
 * matches no run simply yields no row, and a run without a key is left out. The prose presents
 * these as the three runs with the highest AUC and discusses r03 and r04 by name, so a change in
 * the log means revisiting both the keys and that text. The values hold markup, which goes into
 * the cells as written.
 */
const COMPARAVEL: Record<string, string> = {
  r03: '<strong>sim: o melhor justo</strong>',
  r04: 'não: outros dados de validação',
  r05: 'não: sem commit, ninguém sabe que código rodou',
};

/**
 * In this listing the origin tags are computed before the run is opened, so uncommitted changes
 * raise an error before anything is logged or trained. The hash sorts rows by id and columns by
 * name, which makes it independent of file order as long as ids are unique. The training rows are
 * sorted too, because the forest draws row positions. After the loop, modelo is the forest of the
 * last seed, 4, while the logged metrics summarise all five. The '\n' must reach the reader as a
 * backslash and an n: a real line break there would split the Python string.
 */
const TREINO_REGISTRADO = py`
  ${AVISO}
  # pip install mlflow scikit-learn pandas
  import hashlib
  import subprocess

  import mlflow
  import numpy as np
  import pandas as pd
  from sklearn.ensemble import RandomForestClassifier
  from sklearn.metrics import roc_auc_score

  def hash_dados(df):
      canonico = df.sort_values('id')[sorted(df.columns)]
      texto = canonico.to_csv(index=False, lineterminator='\n')
      return hashlib.sha256(texto.encode()).hexdigest()[:12]

  def git(*argumentos):
      return subprocess.check_output(['git', *argumentos], text=True).strip()

  def commit_limpo():
      # ponha no .gitignore os dados e o que o MLflow grava (mlruns/, mlflow.db)
      if git('status', '--porcelain'):
          raise RuntimeError('há mudanças sem commit: o run não seria reprodutível')
      return git('rev-parse', '--short', 'HEAD')

  # a ordem das linhas muda a floresta: treine na mesma ordem do hash
  treino = pd.read_parquet('treino.parquet').sort_values('id')
  validacao = pd.read_parquet('validacao-congelada.parquet')
  FEATURES = ['renda', 'idade', 'dividas', 'atrasos', 'meses_cliente', 'consultas']
  parametros = {'n_estimators': 100, 'max_depth': 8}
  sementes = [0, 1, 2, 3, 4]
  origem = {'commit': commit_limpo(),
            'dados_treino': hash_dados(treino),
            'dados_validacao': hash_dados(validacao)}

  with mlflow.start_run():
      mlflow.set_tags(origem)
      mlflow.log_params({**parametros, 'sementes': sementes})
      aucs = []
      for semente in sementes:
          modelo = RandomForestClassifier(**parametros, random_state=semente, n_jobs=-1)
          modelo.fit(treino[FEATURES], treino['y'])
          escores = modelo.predict_proba(validacao[FEATURES])[:, 1]
          aucs.append(roc_auc_score(validacao['y'], escores))
      mlflow.log_metrics({'auc_media': np.mean(aucs), 'auc_desvio': np.std(aucs, ddof=1)})
      mlflow.log_dict(treino[FEATURES].describe().to_dict(), 'estatisticas.json')
      # o modelo da última semente; as versões das bibliotecas vão junto com o artefato
      mlflow.sklearn.log_model(modelo, name='modelo')
`;

/**
 * In this listing autolog comes before fit, because it works by hooking into the library's
 * training calls, and a fit made earlier would not be recorded. The names run and modelo matter
 * beyond this snippet: the next listing reopens the run through run.info.run_id and logs that same
 * model. The columns renda and idade, named in the comment, are also the ones sent in the request
 * of the serving listing, so the three examples have to change together.
 */
const AUTOLOG = py`
  ${AVISO}
  import mlflow
  from sklearn.ensemble import RandomForestClassifier

  mlflow.set_experiment('churn')
  mlflow.autolog()  # scikit-learn, XGBoost, LightGBM, PyTorch (Lightning) e outras

  # X_treino e y_treino são os seus dados; aqui, com as colunas renda e idade
  with mlflow.start_run() as run:
      modelo = RandomForestClassifier(n_estimators=100, max_depth=8, random_state=0)
      modelo.fit(X_treino, y_treino)
      # as tags do commit limpo e dos hashes continuam por sua conta:
      # o autolog não sabe de onde os dados vieram
`;

/**
 * Reopening the run by its id attaches the registered model to the run that trained it, instead of
 * starting a new one with no parameters or metrics. Registering yields a version number, and both
 * aliases are then set on that version. An alias points to one version at a time, so setting
 * champion moves it away from the previous one, and the same call with an older number is the way
 * back. The name churn has to be identical in the registration, in the alias calls and in the
 * models:/ address, or the load finds nothing.
 */
const APELIDOS = py`
  ${AVISO}
  # continua o programa anterior, no mesmo run que treinou o modelo
  with mlflow.start_run(run_id=run.info.run_id):
      info = mlflow.sklearn.log_model(modelo, name='modelo', registered_model_name='churn')
  versao = info.registered_model_version  # o registro numera: 1, 2, 3...

  cliente = mlflow.MlflowClient()
  cliente.set_registered_model_alias('churn', 'challenger', versao)

  # só depois do portão (métrica mínima, testes, comparação com o campeão):
  cliente.set_registered_model_alias('churn', 'champion', versao)

  # no serviço, o endereço nunca muda; linhas_novas tem as colunas do treino
  campeao = mlflow.pyfunc.load_model('models:/churn@champion')
  previsoes = campeao.predict(linhas_novas)
`;

/**
 * These are shell commands, although they go through the same template tag as the Python listings.
 * The backslashes at the ends of the curl lines must survive into the page, since they join the
 * three lines into one command. Port 5001 keeps the model server clear of port 5000, which the
 * text gives for the MLflow interface, so both can run at once. In the request, data holds rows
 * whose values follow the order of columns: 5200 is renda and 41 is idade.
 */
const SERVIR = py`
  ${AVISO}
  mlflow models serve -m "models:/churn@champion" --port 5001 --env-manager local

  # em outro terminal
  curl -X POST http://127.0.0.1:5001/invocations \
    -H "Content-Type: application/json" \
    -d '{"dataframe_split": {"columns": ["renda", "idade"], "data": [[5200, 41]]}}'
`;

/**
 * Every call rebuilds the whole text from the imported measurements. Only part of the numbers is
 * interpolated. Others are typed into the prose, such as 0,775 × 0,225 in the hand calculation,
 * the 30% of 3.000 clients, the 1 point credited to the new column and the lead of 0,002 of r03.
 * If the project is measured again, the interpolated values move by themselves and the typed ones
 * do not, so read each paragraph next to its data before changing either.
 */
export function teoria(): string {
  // These are the figures of the guided project. noTeste is a number of examples, which the text
  // describes as 30% of 3,000, that is 900, and it feeds the standard error below. The split
  // results belong to a different setting, a 20% test on a base that grows from 3,000 to 3,600, so
  // the two must not be combined. The ends in intervalos are written as they come, while the
  // margin printed beside the paired one is computed here; both must describe the same 20 gains.
  const { noTeste, desvios, intervalos, split, hashes, unidade } = medidas;
  // These figures come from the lesson's data module rather than from the project. The names are
  // close to the ones above but hold other things: noTesteAntigo is a pair of accuracies on the
  // old test set, with the split redrawn and with those clients kept out of training, whereas
  // noTeste is a count. semSemente.acuracias is joined with " e ", which reads properly for two
  // values, and the sentence around it speaks of two forests.
  const { foraDaBase, noTesteAntigo, apontados, semSemente } = simulado;
  // Summaries of the accuracy without the new column and of the gains seed by seed. The gains are
  // paired differences, so their spread cannot be obtained from the spread of the accuracies
  // alone. The list ganhos.valores must hold one gain for each of the 20 seeds, because the
  // margins below use 20 and its matching t as constants. Mind the similar names: ganhos is this
  // data, ganho is the formatter applied to it.
  const { sem, ganhos } = sementes();
  // Binomial standard error of an accuracy measured on noTeste independent examples. With 0.775
  // and 900 it gives √(0.174375 ÷ 900) ≈ 0.0139, shown as 1.4 points. It uses the unrounded mean,
  // while the sentence in the text shows the rounded factors. The mean has to be a fraction
  // between 0 and 1: passed as 77.5, the product would be negative and the root NaN. The text sets
  // this value against the deviation observed across seeds, so it describes one test set and not
  // the gain.
  const erroPadrao = Math.sqrt((sem.media * (1 - sem.media)) / noTeste);
  // Half-width of the paired 95% interval. T and the 20 belong together, since 2.093 is the t for
  // 19 degrees of freedom; ten seeds would need 2.262 and √10. With a deviation of 0.008 the
  // result is 2.093 × 0.008 ÷ 4.472 ≈ 0.0037, or 0.4 points. It covers only the luck of the seeds
  // on these clients. The corrected margin that follows replaces the factor √(1/20) ≈ 0.224 with
  // √(1/20 + 0.3/0.7) ≈ 0.692, so for the same deviation it is about three times wider.
  const margem = (T * desvios.ganhos) / Math.sqrt(20);
  // A correção de Nadeau e Bengio soma a 1/20 a razão entre o teste e o treino.
  const margemCorrigida = T * desvioPadrao(ganhos.valores) * Math.sqrt(1 / 20 + 0.3 / 0.7);
  // Supplies the numbers of the worked example, whose statement repeats these inputs in words:
  // 85%, 1,000 examples and a difference of 1 point. The text spells out the steps: √(0.85 × 0.15
  // ÷ 1000) ≈ 0.0113 for one model, times √2 ≈ 0.0160 for the difference, and 0.01 ÷ 0.0160 ≈ 0.63
  // for z. Changing an input here without the prose would leave the typed formulas disagreeing
  // with the interpolated results, including the 9.800 examples, which come from 2 × 0.85 × 0.15 ×
  // 1.96² ÷ 0.01².
  const exemplo = ruidoMetrica({ acuracia: 0.85, nTeste: 1000, diferenca: 0.01 });

  // Text inside the template and the table cells is markup, hence &amp; and &lt; where the
  // characters themselves are meant. Each table row needs as many cells as its header. In the
  // experiment table the filter runs before the map, which is what makes the non-null assertion on
  // COMPARAVEL[run] hold, and an empty commit becomes "(nenhum)" instead of an empty code box. The
  // corrected interval is assembled in place, lower end first, because intervalo keeps the order
  // it receives.
  return html`
    <h2>O que é</h2>
    <p>
      Em março, o seu modelo acertava 81%. Em abril, uma colega roda o mesmo notebook e obtém 78%. Os dados mudaram? Alguém
      mexeu no código? Foi só outro sorteio? Se ninguém anotou nada, não há como saber.
    </p>
    <p>
      <strong>Reprodutibilidade</strong> é conseguir refazer um modelo e chegar ao mesmo resultado, ou pelo menos saber por
      que ele mudou. Sem ela, nenhuma comparação se sustenta: o modelo novo pode ser melhor, ou pode ter feito uma prova mais
      fácil. Um modelo é o resultado de quatro entradas, e cada uma precisa de um identificador:
    </p>
    <ul>
      <li>
        <strong>Dados:</strong> um <em>hash</em> do conteúdo, um código curto calculado a partir de todos os valores, que muda
        se um deles mudar. Uma versão num sistema como o DVC também serve. Guarde junto algumas estatísticas de cada coluna. O
        nome do arquivo não basta: o <code>clientes.csv</code> de março não é o de abril.
      </li>
      <li>
        <strong>Código:</strong> o <em>commit</em> do Git que rodou o treino, isto é, a versão salva do programa, sem nenhuma
        mudança local pendente.
      </li>
      <li>
        <strong>Ambiente:</strong> as versões exatas das bibliotecas, num <em>lockfile</em> (a lista de todos os pacotes, cada
        um com a sua versão) ou numa imagem de contêiner.
      </li>
      <li>
        <strong>Configuração:</strong> os hiperparâmetros e as <em>sementes</em>. A semente é o número de onde parte um
        gerador aleatório: com a mesma semente, saem os mesmos sorteios.
      </li>
    </ul>
    <p>
      Duas ferramentas guardam tudo isso. O <strong>rastreamento de experimentos</strong> (MLflow, Weights &amp; Biases e
      outros) anota as entradas e as métricas de cada execução, chamada de <em>run</em>. O <strong>registro de modelos</strong>
      guarda os <em>artefatos</em> aprovados, os arquivos dos modelos treinados. Cada um tem uma versão, um estágio (candidato,
      produção, arquivado) e o caminho de volta ao run que o produziu.
    </p>

    <h2>Intuição</h2>
    <p>
      Quem guarda só o modelo guardou o bolo e jogou fora a receita. A receita se chama <strong>manifesto</strong>: uma ficha
      pequena, que viaja com o artefato e diz de onde ele veio. São os metadados da
      <a href="#/mlops/modelo-em-servico/teoria">lição anterior</a>, agora completos.
    </p>
    ${figuraEntradas()}
    <p>
      <strong>A semente faz parte do resultado.</strong> Ela decide o <em>split</em>, a separação entre treino e teste, e os
      sorteios do próprio modelo, como os pesos iniciais de uma rede. Troque a semente, e a acurácia muda. Uma melhora menor
      que essa variação pode ser sorte. Fixar a semente faz o número se repetir, mas não o torna mais certo. Por isso, treine
      com várias e faça uma comparação <strong>pareada</strong>: cada semente do modelo novo contra a mesma semente do atual,
      que viu o mesmo split. Um teste fácil ajuda os dois, e essa ajuda some na subtração.
    </p>
    <p>
      <strong>O conjunto de teste precisa ser estável.</strong> Se o split é sorteado de novo sempre que chegam dados, exemplos
      do teste antigo vão parar no treino novo. Comparado com o antecessor naquele teste, o modelo novo é julgado, em parte,
      pelo que já viu. A saída é decidir pelo hash do id. O MD5 de <code>'1000'</code>, lido como número e dividido por 100,
      deixa resto 17: esse cliente vai para o teste. O de <code>'1002'</code> deixa resto 80: treino. A conta só depende do
      id, então ninguém troca de lado, e os recém-chegados se repartem na mesma proporção.
    </p>
    <div class="formula">
      erro padrão da acurácia<br>= √(p × (1 − p) ÷ n)<br>
      intervalo de 95% da melhora<br>= média dos ganhos<br>± t × desvio dos ganhos<br>÷ √(nº de sementes)<br>
      no_teste(id) = hash(id) mod 100 &lt; 20
    </div>
    <p>
      Na primeira conta, p é a acurácia e n, o número de exemplos do teste. O
      <a href="#/estatistica/amostragem-intervalos/teoria">erro padrão</a> diz quanto ela costuma variar de um teste para
      outro. Na segunda, t é o valor da t de Student: 2,262 com 10 sementes e 2,093 com 20. Na terceira, mod é o resto da
      divisão. Calcule o hash com o <code>hashlib</code>: para textos, o <code>hash()</code> do Python muda a cada execução
      do programa.
    </p>

    <h2>A reprodutibilidade, medida</h2>
    <p>
      O projeto guiado parte de um modelo de risco de crédito, uma <a href="#/ml/random-forest/teoria">floresta</a> que prevê
      quem vai deixar de pagar, e mede o que mexe no número dele. Os 3.000 clientes e o log de experimentos são simulados.
    </p>

    <h3>O ruído das sementes e a comparação pareada</h3>
    <p>
      Alguém propõe uma coluna nova: quantas vezes o CPF do cliente foi consultado no mês. Treinamos com e sem ela, com 20
      sementes.
    </p>
    ${figuraSementes()}
    <p>
      <strong>Conta à mão.</strong> O teste tem ${noTeste} exemplos, 30% dos 3.000. Com ${p1(sem.media)} de acerto, o erro
      padrão é √(0,775 × 0,225 ÷ ${noTeste}) ≈ ${emPontos(erroPadrao)} ponto percentual. As 20 sementes deram um desvio padrão
      de ${emPontos(desvios.acuracias, 2)} ponto. Essa medida também oscila: com 400 sementes, deu
      ${emPontos(simulado.desvioCom400Sementes)}. Ainda é um pouco menos que a conta, porque o teste é uma fatia grande da base
      e os sorteios repetem clientes. Da pior das 20, ${p1(sem.menor)}, à melhor, ${p1(sem.maior)}, são
      ${emPontos(sem.maior - sem.menor)} pontos. A coluna vale 1 ponto, mas uma semente sozinha "prova" um ganho de
      ${ganho(ganhos.maior)} ou uma perda de ${ganho(ganhos.menor)}.
    </p>
    <p>
      Agora subtraia, semente a semente. Os 20 ganhos têm média de ${emPontos(ganhos.media)} e desvio padrão de
      ${emPontos(desvios.ganhos, 2)} ponto. O intervalo pareado é ${emPontos(ganhos.media)} ± ${formatar(T, 3)} ×
      ${emPontos(desvios.ganhos, 2)} ÷ √20 = ${emPontos(ganhos.media)} ± ${emPontos(margem)}, de ${intervalo(intervalos.pareado)}.
      Tratar as duas listas como independentes dá de ${intervalo(intervalos.naoPareado)}. É mais largo, porque ignora que as
      duas versões viram o mesmo split. Aqui a diferença é pequena. Ela cresce quanto mais os dois modelos sobem e descem
      juntos.
    </p>
    <p class="destaque">
      ⚠️ Esse intervalo diz que, <strong>nestes 3.000 clientes</strong>, o ganho não é sorte da semente. Mais sementes o
      estreitam, mas não criam clientes. Para falar de outros clientes, use o t corrigido da lição de
      <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a>, que aqui dá de
      ${intervalo([ganhos.media - margemCorrigida, ganhos.media + margemCorrigida])} e ainda deixa dúvida, ou confirme em dados
      novos. Como a base é simulada, pudemos sortear mais ${formatar(foraDaBase.clientes, 0)} clientes. Neles, o ganho médio foi
      de ${emPontos(foraDaBase.ganho)} ponto.
    </p>

    <h3>O split que sobrevive a dados novos</h3>
    <p>Agora o teste é de 20%, e a base cresce de 3.000 para 3.600 clientes.</p>
    ${tabela(
      ['Quando chegam 600 clientes novos', 'Do teste antigo, quantos vão para o treino'],
      [
        ['Split aleatório refeito na base nova', `<strong>${p1(split.migraramAleatorio)}</strong>`],
        ['Split por hash do id', porcento(split.migraramHash)],
      ],
    )}
    <p>
      O novo sorteio manda cada cliente para o treino com 80% de chance, tenha ele sido do teste ou não. Repetir a semente não
      resolve, porque outro tamanho de base dá outro embaralhamento: com <code>random_state=42</code> nas duas vezes, ainda
      migraram ${p1(simulado.migramComAMesmaSemente)}.
    </p>
    <p>
      O estrago aparece na nota. No teste antigo, a floresta treinada com o split refeito acertou ${p1(noTesteAntigo.refeito)},
      na média de 20 sementes. Com o mesmo número de linhas, mas sem ver esses clientes, acertou ${p1(noTesteAntigo.limpo)}. A
      "melhora" era memória. Pelo hash, ${p1(split.fracaoNoTeste)} da base nova caem no teste, perto dos 20% pedidos, e os
      clientes antigos ficam onde estavam.
    </p>

    <h3>Os dados: hash e estatísticas</h3>
    <p>
      Antes de calcular o hash, escreva a tabela sempre do mesmo jeito: linhas ordenadas pelo id, colunas em ordem alfabética.
      É a forma <strong>canônica</strong>. O hash da base é <code>${hashes.base}</code>, venha o arquivo na ordem que vier.
      Some um centavo a uma única renda, e ele vira <code>${hashes.umaCelula}</code>.
    </p>
    <p>
      O hash avisa que algo mudou, mas não diz o quê. Na versão 2 dos dados, o sistema de origem passou a mandar a renda em
      milhares de reais: 4,3 no lugar de 4.300. Comparar a média e a mediana de cada coluna com as do manifesto aponta só a
      <code>renda</code>. Sem essa conferência, o modelo antigo acha que todo mundo ganha uns poucos reais. Ele aponta como
      maus pagadores ${p1(apontados.errada)} dos clientes novos, em vez de ${p1(apontados.certa)}, e o acerto cai
      <strong>de ${p1(unidade.certa)} para ${p1(unidade.errada)}</strong>, sem nenhuma mensagem de erro. A lição de
      <a href="#/mlops/testes-ml/teoria">testes de ML</a> transforma essa conferência numa validação automática.
    </p>

    <h3>O log de experimentos</h3>
    <p>
      Para que dois runs se comparem, a equipe <em>congela</em> um conjunto de validação: as mesmas linhas para todos, com o
      hash anotado. O atual é o <code>a1f3</code>. Estes são os três runs de maior
      <a href="#/ml/avaliacao-classificacao/teoria">AUC</a>:
    </p>
    ${tabela(
      ['Run', 'Dados', 'Commit', 'AUC', 'Comparável?'],
      EXPERIMENTOS.filter(({ run }) => run in COMPARAVEL).map(({ run, dados, commit, auc }) => [
        `<code>${run}</code>`,
        `<code>${dados}</code>`,
        commit ? `<code>${commit}</code>` : '(nenhum)',
        formatar(auc, 3),
        COMPARAVEL[run]!,
      ]),
    )}
    <p>
      O <code>r04</code> tem o código e os parâmetros do <code>r03</code>, mas foi medido em outro conjunto. Sem o hash dos
      dados no log, teria sido promovido. Já o <code>r03</code> lidera os comparáveis por só 0,002. Antes de chamar isso de
      vantagem, repita com várias sementes.
    </p>

    <h3>Sem semente, sem reprodução</h3>
    <p>
      Treinamos duas florestas com os mesmos dados e os mesmos parâmetros, sem <code>random_state</code>. Elas acertaram
      ${semSemente.acuracias.map(p1).join(' e ')} e parecem o mesmo modelo. Mas
      <strong>discordaram em ${p1(semSemente.discordam)} dos clientes</strong>: uma dá o crédito, a outra nega. Em 20 pares
      assim, a discordância foi de ${p1(semSemente.de)} a ${p1(semSemente.ate)}, e no projeto você verá outro valor a cada
      execução. Sem semente, a floresta usa o gerador global do numpy. Ele parte de um ponto diferente cada vez que o Python
      abre, e qualquer sorteio anterior, até o da primeira floresta, o deixa em outro estado.
    </p>
    <p>
      Com <code>random_state=42</code>, os dois treinos deram modelos idênticos. Isso vale para as linhas na mesma ordem,
      porque a floresta sorteia posições: com a base de trás para a frente, ${p1(simulado.discordamComOutraOrdem)} das
      previsões mudaram. Ordene pelo id antes de treinar, como no hash.
    </p>
    <p>
      Falta o ambiente. No <em>portão</em> do registro, a conferência que um modelo tem de passar para entrar, o
      <code>r03</code> esbarrou em dois problemas. O serviço usava o scikit-learn 1.5.0, e o treino, o 1.4.2. E a versão do
      pandas não estava fixada, de modo que cada instalação podia trazer uma. O scikit-learn não dá suporte a carregar um
      modelo salvo por outra versão: pode funcionar, quebrar ou responder errado.
    </p>

    <h3>Reprodutibilidade, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        [
          '1. A melhora é menor que a variação entre as sementes?',
          'Treine com várias sementes e compare de forma pareada.',
        ],
        ['2. O split é sorteado de novo quando chegam dados?', 'Separe pelo hash do id.'],
        [
          '3. Os dados são identificados pelo nome do arquivo?',
          'Registre o hash do conteúdo e as estatísticas de cada coluna.',
        ],
        [
          '4. Duas métricas vieram de validações diferentes?',
          'Não as compare. Refaça as duas no mesmo conjunto congelado.',
        ],
        [
          '5. Algum objeto que sorteia está sem <code>random_state</code>?',
          'Passe a semente, ou um gerador criado com semente no começo do programa.',
        ],
        [
          '6. O ambiente do serviço é diferente do ambiente do treino?',
          'Fixe as mesmas versões. O lockfile viaja com o artefato.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Desde o primeiro experimento que alguém vai comparar com outro.</strong> Fixar a semente e anotar o hash dos
        dados e o commit custa minutos. Depois, não dá para recuperar o que não foi anotado.
      </li>
      <li>
        <strong>Antes de anunciar uma melhora.</strong> Várias sementes, comparação pareada e o mesmo conjunto de validação
        congelado.
      </li>
      <li>
        <strong>Antes de promover um modelo.</strong> O manifesto tem de estar completo, e o ambiente do serviço, igual ao do
        treino.
      </li>
      <li>
        <strong>Em auditorias e incidentes.</strong> Um cliente contesta o crédito negado em março. Você precisa refazer o
        modelo que estava em produção naquele dia e explicar a decisão.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>As comparações entre versões ficam justas.</li>
          <li>Um incidente vira investigação, e não arqueologia: basta ver qual entrada mudou.</li>
          <li>Qualquer colega consegue refazer o modelo.</li>
          <li>Mudanças nos dados aparecem antes de virarem erros.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Treinar com cinco sementes custa cinco vezes mais.</li>
          <li>Versionar dados grandes pede uma ferramenta e espaço. O hash identifica os dados, mas não os guarda.</li>
          <li>Exige disciplina: um run sem commit estraga a comparação.</li>
          <li>Algumas operações de GPU não são determinísticas, mesmo com a semente fixa.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      O modelo atual acerta 85% num teste de 1.000 exemplos. O novo, treinado com uma semente só, chegou a 86% no mesmo teste.
      Ele é melhor?
    </p>
    <ol>
      <li>
        <strong>O erro padrão de cada um.</strong> √(0,85 × 0,15 ÷ 1.000) = √0,0001275 ≈ ${formatar(exemplo.ep, 4)}, ou
        ${emPontos(exemplo.ep, 2)} ponto. Com 86%, dá quase o mesmo.
      </li>
      <li>
        <strong>O erro padrão da diferença.</strong> Se as duas medidas são tratadas como independentes, as variâncias se
        somam: ${emPontos(exemplo.ep, 2)} × √2 ≈ ${emPontos(exemplo.epDif, 2)} ponto. A diferença de 1 ponto dá
        z = 1 ÷ ${emPontos(exemplo.epDif, 2)} ≈ ${formatar(exemplo.z)}, longe dos 1,96 que um
        <a href="#/estatistica/testes-hipotese-ab/teoria">teste a 5%</a> exige. Cabe no ruído. Como o teste é o mesmo, dá para
        fazer melhor: o <a href="#/estatistica/testes-tabelas/teoria">teste de McNemar</a> pareia exemplo a exemplo, mas pede
        saber quais cada modelo acertou.
      </li>
      <li>
        <strong>O tamanho de teste que faltou.</strong> Para 1 ponto observado convencer desse jeito, seriam precisos
        n = 2 × 0,85 × 0,15 × 1,96² ÷ 0,01² ≈ 9.800 exemplos.
      </li>
      <li>
        <strong>A comparação pareada.</strong> Suponha que, com 10 sementes, os ganhos tenham média de 1,0 ponto e desvio
        padrão de 0,8. Com o t de 9 graus de liberdade, o intervalo é 1,0 ± 2,262 × 0,8 ÷ √10 = 1,0 ± 0,57, de +0,43 a +1,57.
        O zero ficou de fora, e agora a melhora convence: nesses dados, ela não é sorte da semente.
      </li>
    </ol>
    <p>
      No laboratório desta lição, arraste o tamanho do teste. A partir de quantos exemplos 1 ponto convence sem parear? E meio
      ponto? Aí a barra acaba antes: mude a diferença e leia "Teste para convencer".
    </p>

    <h2>Como usar no código</h2>
    <p>
      Este treino registra as quatro entradas no MLflow (versão 3). A semente é passada a tudo o que sorteia, e os hashes são
      calculados antes de qualquer ajuste. Se houver código sem commit, o programa nem começa a treinar. Como a validação é
      congelada, aqui a semente muda só os sorteios da floresta, e não o split.
    </p>
    ${codigo(TREINO_REGISTRADO)}
    <p class="destaque">
      💡 É o hash da validação congelada que torna duas AUCs comparáveis. Para que os dois arquivos não troquem clientes entre
      si, separe-os pelo hash do id, e não por um sorteio refeito. E guarde as estatísticas do treino: são elas que denunciam
      uma unidade trocada antes de o modelo errar em produção.
    </p>

    <h2>MLflow na prática</h2>
    <p>
      O código acima usa só o <strong>Tracking</strong>, a parte do MLflow que anota cada execução. Há mais três, e juntas
      elas vão do treino ao serviço. O MLflow é a ferramenta aberta mais usada para isso. Roda no seu computador depois de um
      <code>pip install mlflow</code>, vem embutido no Databricks, e o Azure Machine Learning registra runs pela mesma
      interface.
    </p>
    ${figuraMlflow()}

    <h3>Ver e comparar os runs</h3>
    <p>
      Rode <code>mlflow ui</code> na pasta do projeto e abra <code>http://localhost:5000</code>. Cada run aparece com os
      parâmetros, as métricas, os artefatos e as <em>tags</em>, as etiquetas em que pusemos o commit e os hashes. Marque dois
      ou mais e clique em "Compare" para vê-los lado a lado.
    </p>
    <p>
      Nas bibliotecas mais comuns, o <code>autolog</code> anota sozinho os hiperparâmetros, as métricas de treino e o modelo.
      O exemplo agora é um modelo de <em>churn</em>, que prevê quem vai cancelar um serviço:
    </p>
    ${codigo(AUTOLOG)}

    <h3>O registro de modelos: versões e apelidos</h3>
    <p>
      O <strong>Model Registry</strong> dá ao modelo um nome estável e versões numeradas. Quem o usa não pede o arquivo de um
      run. Pede um <strong>apelido</strong> (<em>alias</em>): <code>champion</code> é o campeão, que está em produção, e
      <code>challenger</code> é o desafiante, candidato a substituí-lo. Promover é mover o apelido. Voltar atrás é movê-lo de
      novo. Nas versões recentes do MLflow, os apelidos tomaram o lugar dos antigos estágios, Staging e Production.
    </p>
    ${codigo(APELIDOS)}
    <p>
      O apelido é consultado na hora de carregar. Um serviço que já está no ar só troca de modelo quando o carrega de novo. O
      portão que decide a promoção é assunto de <a href="#/mlops/pipelines-ci-cd/teoria">Pipelines e CI/CD/CT</a>.
    </p>

    <h3>Servir o modelo</h3>
    <p>
      O formato <strong>pyfunc</strong> é a interface única do MLflow: venha de que biblioteca vier, o modelo responde a
      <code>predict</code>. Com isso, o próprio MLflow põe no ar uma API REST, um endereço que recebe linhas em JSON e devolve
      previsões. É útil para experimentar o contrato, o formato do pedido e da resposta, antes de escrever o serviço de
      verdade, como em <a href="#/mlops/modelo-em-servico/teoria">Do notebook ao serviço</a>.
    </p>
    ${codigo(SERVIR)}

    <h3>MLflow ou outra ferramenta</h3>
    ${tabela(
      ['Ferramenta', 'Onde é melhor', 'Onde perde'],
      [
        [
          '<strong>MLflow</strong>',
          'É aberto, roda localmente, é o padrão do mercado e vai do treino ao serviço.',
          'A interface é mais simples, e manter um servidor para a equipe fica com você.',
        ],
        [
          'Weights &amp; Biases',
          'Na interface para comparar treinos de deep learning.',
          'É pago para equipes, e o servidor tem código fechado.',
        ],
        [
          'DVC',
          'Em versionar dados e pipelines junto com o Git.',
          'O rastreamento de experimentos é mais básico.',
        ],
        [
          'SageMaker, a plataforma Gemini do Google Cloud (antigo Vertex AI), Azure ML',
          'Quando a empresa já vive numa nuvem só.',
          'Prendem você a essa nuvem.',
        ],
        [
          'Langfuse, LangSmith, Phoenix',
          'Em rastrear e avaliar aplicações com LLMs (veja <a href="#/ia-generativa/observabilidade/teoria">Observabilidade</a>).',
          'Não foram feitos para acompanhar o treino de modelos clássicos.',
        ],
      ],
    )}
    <p>
      Os conceitos são os mesmos em todas: um run com entradas e métricas, um artefato com versão e um nome estável que aponta
      para a versão aprovada. Quem aprendeu uma se acha em outra numa tarde.
    </p>

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>A variância dos benchmarks:</strong> Bouthillier e colegas (2021) medem quanto o split, a semente e a escolha
        dos hiperparâmetros mudam um resultado, e propõem como comparar modelos levando isso em conta.
      </li>
      <li>
        <strong>O acaso no scikit-learn:</strong> a seção <em>Controlling randomness</em> explica quando passar um inteiro ao
        <code>random_state</code> e quando passar um gerador. O inteiro repete os sorteios a cada <code>fit</code>; o gerador
        segue em frente.
      </li>
      <li>
        <strong>O registro de modelos:</strong> a documentação do Model Registry detalha as versões, os apelidos e os endereços
        <code>models:/nome@apelido</code>.
      </li>
      <li>
        <strong>Dados versionados:</strong> o DVC guarda os arquivos grandes fora do repositório e deixa no Git só o hash de
        cada um, junto com as etapas do pipeline.
      </li>
      <li>
        <strong>Dívida técnica:</strong> Sculley e colegas (2015) descrevem as dependências escondidas, de dados e de
        configuração, que tornam um sistema de ML difícil de reproduzir. O curso volta a elas em
        <a href="#/mlops/divida-tecnica/teoria">Dívida técnica</a>.
      </li>
    </ul>
  `;
}
