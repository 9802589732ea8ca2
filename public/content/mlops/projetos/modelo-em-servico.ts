/*
 * Builds an eight-step Python exercise on putting a credit-risk model into service, as one object
 * passed to `montarProjeto`. `SETUP` supplies the simulated data and cost constants, and each step
 * pairs its statement and hint with solution code and Python checks. `medidas` is the shared table
 * of results: it is exported for the prose and also interpolated into the checks, so an edit there
 * changes what a learner's answer is compared with. Steps build on earlier ones: step 3 needs
 * `carregado` from step 1 and `validar` from step 2, and step 8 needs `artefato` from step 1, so
 * reordering them breaks the Python.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo, as figuras e as questões citam do projeto. Os tempos são em milissegundos. */
export const medidas = {
  // biome-ignore lint/suspicious/noApproximativeNumericConstant: 0,693 é uma acurácia, e não ln 2.
  acuracia: { pipeline: 0.849, soModelo: 0.741, scalerNaRequisicao: 0.706, alfabetica: 0.693 },
  /** A fração dos clientes de produção que pagam. */
  pagam: 0.706,
  /** O risco de quem tem renda 3.000, dívidas de 4.500, 2 atrasos e 6 meses de casa, conforme a idade enviada. */
  riscoPorIdade: { 25: 0.97, 150: 0.19, 999: 0 },
  contrato: { requisicoes: 2000, faltando: 44, naoNumerico: 41, nulo: 15, foraDaFaixa: 35, erros500: 100 },
  /** O p95 com 50 e com 300 requisições por segundo; as chaves numéricas são as janelas. */
  p95: {
    semLote: [21.9, 29445],
    0: [16.1, 19.4],
    20: [29.5, 32.3],
    50: [60.5, 66],
  },
  /** As chamadas ao modelo para atender 1.000 requisições, a 50 por segundo, conforme a janela. */
  chamadas: { 0: 932, 50: 287 },
  replicas: { servicoMedio: 40.1, p95: { 5: 250, 6: 103, 8: 83 } },
  dia: { clientes: 100_000, visitas: 3937, velhas: 0.127, manha: 0.068, tarde: 0.19 },
  timeouts: {
    sem: { p99: 860, reserva: 0, acerto: 0.86 },
    400: { p99: 400, reserva: 0.024, acerto: 0.856 },
    200: { p99: 200, reserva: 0.029, acerto: 0.856 },
    100: { p99: 100, reserva: 0.101, acerto: 0.845 },
  },
  florestas: { maior: { milNos: 245, acuracia: 0.846 }, escolhida: { milNos: 16, acuracia: 0.84 } },
};

/**
 * These short names exist for the `${...}` slots in the checks. The table `medidas.p95` is still
 * read by its full path, because `replicas.p95` is a different table, keyed by number of replicas.
 * The `contrato` counts depend on one another and must change together: each request gets at most
 * one defect, so the naive service fails on 44 missing + 41 non-numeric + 15 null = 100 requests,
 * which is `erros500`. The 35 out-of-range ones convert without trouble, so that number is checked
 * twice, as a refusal reason and as silent predictions. Counts are compared exactly, accuracies
 * within a small tolerance.
 */
const { acuracia, contrato, dia, replicas, timeouts, florestas } = medidas;

/**
 * The draws in each generator are consumed in sequence, so adding, removing or reordering one
 * shifts the later values and the results in `medidas`. In `requisicoes`, the single draw `u`
 * picks at most one defect; the last branch sends income as plain text, which `float` still
 * accepts. The comma must be replaced before the underscore: 4321.5 goes through 4_321.50 and
 * 4_321,50 to 4.321,50, while the reverse order would turn both separators into commas. `chegadas`
 * sums random gaps averaging 1000 / rate, so 50 per second over 20 seconds gives 1,000 increasing
 * instants about 20 ms apart.
 */
const SETUP = py`
  import math
  import pickle
  import zlib

  import numpy as np
  from sklearn.ensemble import RandomForestClassifier
  from sklearn.linear_model import LogisticRegression
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler

  ${RNG}

  COLUNAS = ['renda', 'idade', 'dividas', 'atrasos', 'meses_cliente']

  def clientes(n, parte):
      """A matriz de n clientes, na ordem de COLUNAS, e o rótulo de cada um: 1 para quem não pagou."""
      r = _rng('clientes', parte, n)
      renda = r.lognormal(math.log(4000), 0.6, n)
      idade = r.uniform(18, 75, n)
      dividas = r.beta(2, 5, n) * renda * 3
      atrasos = r.poisson(0.8, n)
      meses = r.exponential(36, n)
      z = (-5.6 + 5.0 * dividas / renda - 0.05 * (idade - 40) + 1.4 * atrasos - 0.04 * meses
           + 1.8 * (renda < 2000))
      y = (r.rand(n) < 1 / (1 + np.exp(-z))).astype(int)
      return np.column_stack([renda, idade, dividas, atrasos, meses]), y

  X_TREINO, Y_TREINO = clientes(5000, 'treino')
  X_PROD, Y_PROD = clientes(3000, 'producao')

  def requisicoes(n=2000):
      """Os JSONs que chegam ao serviço, uns 7% deles com defeito."""
      r = _rng('req')
      reqs = []
      for i in range(n):
          renda, idade, dividas, atrasos, meses = X_PROD[i % len(X_PROD)].tolist()
          req = dict(zip(COLUNAS, [round(renda, 2), int(idade), round(dividas, 2), int(atrasos), int(meses)]))
          u = r.rand()
          if u < 0.02:
              del req[COLUNAS[r.randint(5)]]
          elif u < 0.04:
              req['renda'] = f"{req['renda']:_.2f}".replace('.', ',').replace('_', '.')
          elif u < 0.06:
              req['idade'] = int(r.choice([-1, 0, 150, 999]))
          elif u < 0.07:
              req['atrasos'] = None
          elif u < 0.08:
              req['renda'] = str(req['renda'])
          reqs.append(req)
      return reqs

  OVERHEAD_MS, POR_ITEM_MS = 8.0, 0.5

  def chegadas(taxa_por_s, segundos=20):
      """Os instantes, em ms, de requisições que chegam ao acaso (um processo de Poisson)."""
      r = _rng('chegadas', taxa_por_s)
      return np.cumsum(r.exponential(1000 / taxa_por_s, int(taxa_por_s * segundos)))

  def tempos_servico(n):
      """Quanto uma réplica leva em cada uma de n requisições, em ms."""
      return _rng('servico', n).lognormal(math.log(35), 0.5, n)

  def dia_de_visitas(n_clientes=100000):
      """Para cada cliente: se visitou hoje, a que horas, e se a situação dele mudou desde a meia-noite."""
      r = _rng('visitas')
      visitou = r.rand(n_clientes) < 0.04
      hora = r.uniform(0, 24, n_clientes)
      mudou = r.rand(n_clientes) < 0.01 * hora
      return visitou, hora, mudou

  def latencias_modelo(n=20000):
      """As latências de n chamadas, em ms; 3% são de 4 a 20 vezes mais lentas."""
      r = _rng('lat_modelo')
      base = r.lognormal(math.log(60), 0.35, n)
      lenta = r.rand(n) < 0.03
      return np.where(lenta, base * r.uniform(4, 20, n), base)

  ACERTO_MODELO, ACERTO_REGRA = 0.86, 0.71
`;

/**
 * Several checks rest on arithmetic in the solutions. A scaler fitted to one row subtracts the row
 * from itself, so `pred_req` is constant and its accuracy equals the paying share, 0.706. Without
 * batches a call takes 8.5 ms, about 118 requests per second, so 300 per second builds a queue; a
 * batch of 64 takes 40 ms. At 120 per second and 40.1 ms each, five replicas are 96% busy and six
 * 80%. The timeout step pastes `JSON.stringify` output as a Python dict, which works because those
 * entries hold only numbers; `true` or `null` would not be valid names there.
 */
export default montarProjeto({
  prefixo: 'psrv',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O pré-processamento viaja junto com o modelo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um modelo de risco de crédito funciona no notebook, e agora o aplicativo do banco vai
          chamá-lo. São oito decisões: o que salvar, o que validar, como montar a matriz, como agrupar as chamadas, quantas
          réplicas ligar, quando prever, o que responder no atraso e que tamanho o modelo pode ter. As escolhas erradas não
          levantam erro nenhum, e você vai medir quanto custam. Os dados e os tempos são simulados.
        </p>
        <p>
          Já existem os arrays <code>X_TREINO</code> e <code>Y_TREINO</code> (5.000 clientes; 1 é quem não pagou) e
          <code>X_PROD</code> e <code>Y_PROD</code> (3.000 de produção). Estão importados <code>np</code>,
          <code>math</code>, <code>pickle</code> e as classes do scikit-learn que o projeto usa.
        </p>
        <p><strong>Esta etapa:</strong> o <code>pipeline</code> já vem treinado. Salve-o, carregue-o e sirva-o de três formas. Crie:</p>
        <ul>
          <li>
            <strong><code>artefato</code></strong>, os bytes de <code>pickle.dumps(pipeline)</code>, e
            <strong><code>carregado</code></strong>, o que <code>pickle.loads</code> tira deles;
          </li>
          <li>
            <strong><code>identicas</code></strong>: um só booleano, verdadeiro se os dois preveem o mesmo em todas as linhas
            de <code>X_PROD</code>;
          </li>
          <li>
            <strong><code>pred_req</code></strong>: um array com as 3.000 previsões de quem reescreveu o pré-processamento no
            serviço. Para cada linha, em ordem, ajuste um <code>StandardScaler</code> novo à fatia
            <code>X_PROD[i:i + 1]</code>, transforme-a e preveja com o último passo, <code>carregado[-1]</code>;
          </li>
          <li>
            <strong><code>acuracias</code></strong>: um dicionário de acurácias em produção, de 0 a 1, com as chaves
            <code>'pipeline'</code> (o pipeline carregado), <code>'so_modelo'</code> (só o último passo, com as linhas
            cruas) e <code>'scaler_na_requisicao'</code> (as previsões de <code>pred_req</code>).
          </li>
        </ul>
      `,
      ...continuar(
        py`
          pipeline = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000)).fit(X_TREINO, Y_TREINO)
        `,
        py`
          artefato = pickle.dumps(pipeline)
          carregado = pickle.loads(artefato)
          identicas = bool(np.array_equal(carregado.predict(X_PROD), pipeline.predict(X_PROD)))

          modelo = carregado[-1]
          pred_req = np.concatenate([
              modelo.predict(StandardScaler().fit_transform(X_PROD[i:i + 1])) for i in range(len(X_PROD))])
          acuracias = {
              'pipeline': float(carregado.score(X_PROD, Y_PROD)),
              'so_modelo': float(modelo.score(X_PROD, Y_PROD)),
              'scaler_na_requisicao': float(np.mean(pred_req == Y_PROD)),
          }
          print(len(artefato), 'bytes | identicas:', identicas)
          print({forma: round(a, 3) for forma, a in acuracias.items()})
        `,
      ),
      dica: 'Cada predict de uma fatia devolve um array de um elemento, e np.concatenate os junta. Imprima o que sai de um scaler ajustado numa linha só: ele subtrai a linha dela mesma.',
      verificacao: py`
        ${REF}
        _checar('o artefato carregado prevê igual ao original', lambda: bool(identicas))
        _checar('sem o scaler, o modelo perde mais de 5 pontos, sem nenhum erro',
                lambda: acuracias['pipeline'] - acuracias['so_modelo'] > 0.05)
        _checar('reajustar o scaler em cada requisição dá sempre a mesma resposta',
                lambda: len(np.unique(pred_req)) == 1
                and acuracias['scaler_na_requisicao'] < acuracias['pipeline'] - 0.05)
        _checar('artefato confere: dele sai o pipeline inteiro, e carregado é uma cópia',
                lambda: carregado is not pipeline
                and np.array_equal(pickle.loads(artefato).predict(X_PROD), pipeline.predict(X_PROD))
                and np.array_equal(carregado.predict(X_PROD), pipeline.predict(X_PROD)))
        _checar('pred_req e acuracias conferem',
                lambda: np.array_equal(np.ravel(pred_req), np.zeros(3000))
                and _perto(acuracias['pipeline'], ${acuracia.pipeline}, 0.002)
                and _perto(acuracias['so_modelo'], ${acuracia.soModelo}, 0.002)
                and _perto(acuracias['scaler_na_requisicao'], ${acuracia.scalerNaRequisicao}, 0.002))
      `,
    },
    {
      titulo: 'O contrato de entrada',
      enunciado: html`
        <p>
          <code>REQS</code> traz 2.000 requisições, cada uma um dicionário com os campos de <code>COLUNAS</code>:
          <code>renda</code>, <code>idade</code>, <code>dividas</code>, <code>atrasos</code> e <code>meses_cliente</code>.
          Algumas vêm com defeito.
        </p>
        <p>
          Escreva <strong><code>validar(req)</code></strong>. Ela percorre os campos na ordem de <code>COLUNAS</code>, faz os
          quatro testes num campo antes de passar ao seguinte e devolve <code>(None, motivo)</code> no primeiro problema:
        </p>
        <ol>
          <li>a chave não existe: <code>'faltando: renda'</code>, com o nome do campo;</li>
          <li>o valor é <code>None</code>: <code>'nulo: renda'</code>;</li>
          <li>
            <code>float(valor)</code> falha, ou dá um número que não é finito: <code>'nao numerico: renda'</code>. O texto
            <code>'4321.5'</code> vale. Os textos <code>'nan'</code> e <code>'inf'</code> não valem, embora
            <code>float</code> os aceite;
          </li>
          <li>
            o número é negativo ou, na idade, está fora de 18 a 100 (as pontas valem): <code>'fora da faixa: renda'</code>.
          </li>
        </ol>
        <p>Sem problema, ela devolve <code>(vetor, None)</code>, com os cinco floats num array do numpy. Depois crie:</p>
        <ul>
          <li>
            <strong><code>motivos</code></strong>: um dicionário do tipo de motivo (o texto antes dos dois-pontos, como
            <code>'faltando'</code>) para o número de requisições recusadas por ele;
          </li>
          <li>
            <strong><code>ingenuo</code></strong>: um dicionário com duas contagens de um serviço sem contrato, que só aplica
            <code>float</code> aos cinco campos. Qualquer exceção soma 1 em <code>'erro 500'</code>. Sem exceção, uma idade
            fora de 18 a 100 soma 1 em <code>'previu em silencio com valor impossivel'</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          REQS = requisicoes()
        `,
        py`
          def validar(req):
              vetor = []
              for campo in COLUNAS:
                  if campo not in req:
                      return None, f'faltando: {campo}'
                  if req[campo] is None:
                      return None, f'nulo: {campo}'
                  try:
                      valor = float(req[campo])
                  except (TypeError, ValueError, OverflowError):
                      return None, f'nao numerico: {campo}'
                  if not math.isfinite(valor):
                      return None, f'nao numerico: {campo}'
                  if valor < 0 or (campo == 'idade' and not 18 <= valor <= 100):
                      return None, f'fora da faixa: {campo}'
                  vetor.append(valor)
              return np.array(vetor), None

          motivos = {}
          for req in REQS:
              motivo = validar(req)[1]
              if motivo:
                  tipo = motivo.split(':')[0]
                  motivos[tipo] = motivos.get(tipo, 0) + 1

          ingenuo = {'erro 500': 0, 'previu em silencio com valor impossivel': 0}
          for req in REQS:
              try:
                  valores = {campo: float(req[campo]) for campo in COLUNAS}
              except (KeyError, TypeError, ValueError):
                  ingenuo['erro 500'] += 1
                  continue
              if not 18 <= valores['idade'] <= 100:
                  ingenuo['previu em silencio com valor impossivel'] += 1
          print(motivos)
          print(ingenuo)
        `,
      ),
      dica: "Teste nesta ordem: chave, None, float (que levanta TypeError ou ValueError) com math.isfinite, faixa. O tipo do motivo é motivo.split(':')[0].",
      verificacao: py`
        ${REF}
        _boa = {'renda': '4321.5', 'idade': 40, 'dividas': 100, 'atrasos': 0, 'meses_cliente': 3}
        _motivo = lambda **campos: validar({**_boa, **campos})[1]
        _checar('válida à mão', lambda: _motivo() is None)
        _checar('renda com vírgula é recusada',
                lambda: _motivo(renda='4.321,50', dividas=1) == 'nao numerico: renda')
        _checar('a ordem dos motivos segue COLUNAS',
                lambda: validar({'idade': 999, 'dividas': 1, 'atrasos': 0, 'meses_cliente': 3})[1] == 'faltando: renda'
                and _motivo(idade=999, atrasos=None) == 'fora da faixa: idade')
        _checar('as quatro causas aparecem',
                lambda: set(motivos) == {'faltando', 'nulo', 'nao numerico', 'fora da faixa'})
        _checar('sem validar, dezenas viram erro 500 e dezenas passam em silêncio',
                lambda: ingenuo['erro 500'] > 50 and ingenuo['previu em silencio com valor impossivel'] > 20)
        _checar("os textos 'nan' e 'inf' são recusados como não numéricos",
                lambda: _motivo(renda='nan') == _motivo(renda='inf') == 'nao numerico: renda')
        _checar('as idades 18 e 100 valem; 17, 101 e uma dívida negativa, não',
                lambda: _motivo(idade=18) is None and _motivo(idade=100) is None
                and _motivo(idade=17) == _motivo(idade=101) == 'fora da faixa: idade'
                and _motivo(dividas=-1) == 'fora da faixa: dividas')
        _checar('o vetor traz os cinco números na ordem de COLUNAS',
                lambda: list(validar(dict(sorted(_boa.items())))[0]) == [4321.5, 40, 100, 0, 3])
        _checar('motivos e ingenuo conferem',
                lambda: dict(motivos) == {'faltando': ${contrato.faltando}, 'nulo': ${contrato.nulo},
                                          'nao numerico': ${contrato.naoNumerico}, 'fora da faixa': ${contrato.foraDaFaixa}}
                and ingenuo['erro 500'] == ${contrato.erros500}
                and ingenuo['previu em silencio com valor impossivel'] == ${contrato.foraDaFaixa})
      `,
    },
    {
      titulo: 'Colunas pelo nome, não pela posição',
      enunciado: html`
        <p>
          A equipe do aplicativo monta a matriz com as chaves do JSON em ordem alfabética. Ninguém contou a ela que o modelo
          espera a ordem de <code>COLUNAS</code>. Alguém vai perceber?
        </p>
        <p>
          Use só as requisições que <code>validar</code> aceita e guarde a posição de cada uma em <code>REQS</code>: o rótulo
          da requisição <code>i</code> é <code>Y_PROD[i % len(Y_PROD)]</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>para_matriz(reqs, colunas)</code></strong>: recebe uma lista de dicionários e devolve um array do
            numpy com uma linha por requisição e o <code>float</code> de cada campo, na ordem de <code>colunas</code>;
          </li>
          <li>
            <strong><code>acerto_por_nome</code></strong>: a acurácia de <code>carregado</code>, de 0 a 1, na matriz montada
            com <code>COLUNAS</code>;
          </li>
          <li>
            <strong><code>acerto_alfabetica</code></strong>: a acurácia na matriz montada com <code>sorted(COLUNAS)</code>.
            Faça essa previsão dentro de um <code>try</code>; se houver exceção, o valor é 0.0;
          </li>
          <li>
            <strong><code>erro_levantado</code></strong>: <code>True</code> se houve a exceção, <code>False</code> se não.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Guarde os pares (i, req) de enumerate(REQS) que passam em validar: é o i que acha o rótulo. O modelo aceita qualquer matriz de cinco colunas numéricas.',
      codigo: py`
        def para_matriz(reqs, colunas):
            return np.array([[float(req[campo]) for campo in colunas] for req in reqs])

        validas = [(i, req) for i, req in enumerate(REQS) if validar(req)[1] is None]
        y_validas = np.array([Y_PROD[i % len(Y_PROD)] for i, _ in validas])
        aceitas = [req for _, req in validas]

        acerto_por_nome = float(carregado.score(para_matriz(aceitas, COLUNAS), y_validas))
        try:
            acerto_alfabetica = float(carregado.score(para_matriz(aceitas, sorted(COLUNAS)), y_validas))
            erro_levantado = False
        except Exception:
            acerto_alfabetica, erro_levantado = 0.0, True
        print(sorted(COLUNAS))
        print('pelo nome:', round(acerto_por_nome, 3), '| alfabetica:', round(acerto_alfabetica, 3))
        print('erro levantado:', erro_levantado)
      `,
      verificacao: py`
        ${REF}
        _req = {'renda': '4321.5', 'idade': 40, 'dividas': 100, 'atrasos': 0, 'meses_cliente': 3}
        _checar('a ordem alfabética não levanta erro nenhum', lambda: erro_levantado == False)
        _checar('e perde mais de 15 pontos em silêncio', lambda: acerto_por_nome - acerto_alfabetica > 0.15)
        _checar('pelo nome, o acerto bate com o do pipeline',
                lambda: abs(acerto_por_nome - ${acuracia.pipeline}) < 0.02)
        _checar('para_matriz segue a ordem pedida e converte o texto em número',
                lambda: np.array_equal(para_matriz([_req, _req], sorted(COLUNAS)), [[0, 100, 40, 3, 4321.5]] * 2))
        _checar('acerto_alfabetica confere', lambda: _perto(acerto_alfabetica, ${acuracia.alfabetica}, 0.003))
      `,
    },
    {
      titulo: 'Micro-batching: esperar um pouco para atender mais',
      enunciado: html`
        <p>
          O servidor faz uma chamada ao modelo por vez. Uma chamada com b itens custa
          <code>OVERHEAD_MS + POR_ITEM_MS * b</code>, ou 8 ms mais 0,5 ms por item. Sem lote (<code>max_lote=1</code>), cada
          requisição paga os 8 ms sozinha. O lote dinâmico (<code>janela=0</code>) leva de uma vez quem já está esperando. Com
          uma janela, o servidor ainda espera por mais gente.
        </p>
        <p>
          Escreva <strong><code>simular(chegadas_ms, janela, max_lote=64)</code></strong>. Ela recebe um array de instantes de
          chegada, em ordem, e devolve um array com a latência de cada requisição, na mesma ordem. O servidor começa livre no
          instante 0. Enquanto houver quem atender:
        </p>
        <ol>
          <li>
            o lote fecha no mais tardio de dois instantes: quando o servidor fica livre, ou <code>janela</code> ms depois da
            chegada da primeira requisição não atendida. Um lote cheio também espera até aí;
          </li>
          <li>entram nele, em ordem, até <code>max_lote</code> requisições que chegaram até esse instante, inclusive;</li>
          <li>
            a chamada começa no fechamento, e o servidor fica livre quando ela termina. A latência de cada requisição é esse
            fim menos a chegada dela.
          </li>
        </ol>
        <p>Com chegadas em 0, 1, 2 e 30 e janela 0, as latências são 8,5; 16,5; 15,5 e 8,5.</p>
        <p>
          Crie o dicionário <strong><code>p95</code></strong>, com o <code>np.percentile(latencias, 95)</code> de dez
          simulações. Para as taxas 50 e 300 (inteiras, em requisições por segundo), use <code>chegadas(taxa)</code>. A chave
          <code>(taxa, 'sem lote')</code> tem janela 0 e <code>max_lote=1</code>. As chaves <code>(taxa, janela)</code>, com as
          janelas 0, 5, 20 e 50, usam o limite padrão.
        </p>
      `,
      esqueleto: '',
      dica: 'Guarde i, a primeira não atendida, e livre. O lote fecha em max(livre, chegadas_ms[i] + janela); avance um j a partir de i enquanto couber, e as requisições de i a j − 1 terminam juntas.',
      codigo: py`
        def simular(chegadas_ms, janela, max_lote=64):
            n = len(chegadas_ms)
            fins = np.empty(n)
            livre, i = 0.0, 0
            while i < n:
                fecha = max(livre, chegadas_ms[i] + janela)
                j = i
                while j < n and j - i < max_lote and chegadas_ms[j] <= fecha:
                    j += 1
                livre = fecha + OVERHEAD_MS + POR_ITEM_MS * (j - i)
                fins[i:j] = livre
                i = j
            return fins - chegadas_ms

        p95 = {}
        for taxa in (50, 300):
            instantes = chegadas(taxa)
            p95[taxa, 'sem lote'] = float(np.percentile(simular(instantes, 0, max_lote=1), 95))
            for janela in (0, 5, 20, 50):
                p95[taxa, janela] = float(np.percentile(simular(instantes, janela), 95))
        for chave, valor in p95.items():
            print(chave, round(valor, 1))
      `,
      verificacao: py`
        ${REF}
        _quatro = lambda *args, **opcoes: simular(np.array([0.0, 1.0, 2.0, 30.0]), *args, **opcoes)
        _p95 = {'sem lote': [${medidas.p95.semLote.join(', ')}], 0: [${medidas.p95[0].join(', ')}],
                20: [${medidas.p95[20].join(', ')}], 50: [${medidas.p95[50].join(', ')}]}
        _checar('uma requisição sozinha: overhead + 1 item', lambda: _perto(simular(np.array([0.0]), 0)[0], 8.5))
        _checar('com 300/s, sem lote a fila explode (p95 acima de 1 s)', lambda: p95[(300, 'sem lote')] > 1000)
        _checar('com lote dinâmico, 300/s cabem com p95 abaixo de 30 ms', lambda: p95[(300, 0)] < 30)
        _checar('esperar uma janela de 50 ms só soma atraso',
                lambda: p95[(300, 50)] > p95[(300, 0)] + 30 and p95[(50, 50)] > p95[(50, 0)] + 30)
        _checar('simular confere com quatro requisições, sem janela e com janela de 5 ms e lotes de até 2',
                lambda: np.allclose(_quatro(0), [8.5, 16.5, 15.5, 8.5])
                and np.allclose(_quatro(5, max_lote=2), [14, 13, 20.5, 13.5]))
        _checar('quem chega no instante em que o lote fecha entra nele',
                lambda: np.allclose(simular(np.array([0.0, 5.0]), 5), [14, 9]))
        _checar('p95 confere',
                lambda: len(p95) == 10
                and all(_perto(p95[(_taxa, _modo)], _valor, 0.02 * _valor)
                        for _modo, _valores in _p95.items() for _taxa, _valor in zip((50, 300), _valores)))
      `,
    },
    {
      titulo: 'Quantas réplicas para o p95',
      enunciado: html`
        <p>
          Agora o serviço é mais pesado, leva cerca de 40 ms por requisição e não faz lotes. A saída é ligar réplicas: cópias
          do serviço, cada uma atendendo uma requisição por vez. A fila é uma só. O combinado é um p95 de no máximo 150 ms, com
          120 requisições por segundo. Crie:
        </p>
        <ul>
          <li>
            <strong><code>fila(chegadas_ms, servico_ms, c)</code></strong>: devolve um array com as latências (espera mais
            serviço), na ordem de chegada. As <code>c</code> réplicas começam livres no instante 0. Cada requisição vai para a
            que fica livre mais cedo, e o atendimento começa quando a requisição já chegou e a réplica já está livre;
          </li>
          <li>
            <strong><code>CH</code></strong>, que é <code>chegadas(120, segundos=30)</code>, e
            <strong><code>SV</code></strong>, que é <code>tempos_servico(len(CH))</code>;
          </li>
          <li>
            <strong><code>p95_replicas</code></strong>: um dicionário de <code>c</code>, de 1 a 8, para o
            <code>np.percentile</code> 95 de <code>fila(CH, SV, c)</code>;
          </li>
          <li><strong><code>minimo</code></strong>: o menor <code>c</code> que cumpre o combinado;</li>
          <li>
            <strong><code>utilizacao</code></strong>: a fração do tempo em que essas réplicas trabalham,
            120 × média de <code>SV</code> ÷ (1000 × <code>minimo</code>).
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Guarde em livres = np.zeros(c) o instante em que cada réplica se libera. Com k = livres.argmin(), o início é max(chegada, livres[k]), e o novo livres[k] é o início mais o serviço.',
      codigo: py`
        def fila(chegadas_ms, servico_ms, c):
            livres = np.zeros(c)
            latencias = []
            for chegada, servico in zip(chegadas_ms, servico_ms):
                k = livres.argmin()
                livres[k] = max(chegada, livres[k]) + servico
                latencias.append(livres[k] - chegada)
            return np.array(latencias)

        CH = chegadas(120, segundos=30)
        SV = tempos_servico(len(CH))
        p95_replicas = {c: float(np.percentile(fila(CH, SV, c), 95)) for c in range(1, 9)}
        minimo = min(c for c, valor in p95_replicas.items() if valor <= 150)
        utilizacao = float(120 * SV.mean() / (1000 * minimo))
        print({c: round(valor, 1) for c, valor in p95_replicas.items()})
        print('minimo:', minimo, '| utilizacao:', round(utilizacao, 2), '| servico medio:', round(SV.mean(), 1))
      `,
      verificacao: py`
        ${REF}
        _checar('com uma réplica a fila explode', lambda: p95_replicas[1] > 1000)
        _checar('o mínimo é 6', lambda: minimo == 6)
        _checar('e a utilização nele fica perto de 80%', lambda: 0.7 < utilizacao < 0.85)
        _checar('depois do mínimo, mais réplicas quase não mudam o p95',
                lambda: p95_replicas[minimo] - p95_replicas[8] < 0.3 * p95_replicas[minimo])
        _checar('fila confere com quatro requisições e duas réplicas',
                lambda: np.allclose(fila(np.array([0.0, 1.0, 2.0, 90.0]), np.array([50.0, 10.0, 10.0, 5.0]), 2),
                                    [50, 10, 19, 5]))
        _checar('p95_replicas e utilizacao conferem',
                lambda: _perto(p95_replicas[5], ${replicas.p95[5]}, 3) and _perto(p95_replicas[6], ${replicas.p95[6]}, 2)
                and _perto(p95_replicas[8], ${replicas.p95[8]}, 2) and _perto(utilizacao, 0.8, 0.01))
      `,
    },
    {
      titulo: 'Prever em lote ou na hora',
      enunciado: html`
        <p>
          Há duas formas de servir o risco de 100 mil clientes. <strong>Em lote:</strong> prever todos à meia-noite e guardar
          numa tabela. <strong>Na hora:</strong> prever só quem abre o aplicativo, com os dados do momento.
        </p>
        <p>
          Os três arrays têm uma posição por cliente. <code>VISITOU</code> diz se ele apareceu hoje; <code>HORA</code>, de 0 a
          24, a hora da visita; e <code>MUDOU</code>, se a situação dele mudou entre a meia-noite e essa hora. Os dois últimos
          só interessam para quem visitou. Crie:
        </p>
        <ul>
          <li>
            <strong><code>previsoes</code></strong>: um dicionário com o número de previsões do dia em cada forma, nas chaves
            <code>'lote'</code> e <code>'na_hora'</code>;
          </li>
          <li>
            <strong><code>desatualizadas</code></strong>: a fração das visitas, de 0 a 1, que o lote responde com dado velho;
          </li>
          <li>
            <strong><code>desatualizadas_por_turno</code></strong>: um dicionário com a mesma fração entre as visitas de antes
            das 12 h, na chave <code>'manha'</code>, e entre as das 12 h em diante, na chave <code>'tarde'</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          VISITOU, HORA, MUDOU = dia_de_visitas()
        `,
        py`
          previsoes = {'lote': len(VISITOU), 'na_hora': int(VISITOU.sum())}
          desatualizadas = float(MUDOU[VISITOU].mean())
          desatualizadas_por_turno = {
              'manha': float(MUDOU[VISITOU & (HORA < 12)].mean()),
              'tarde': float(MUDOU[VISITOU & (HORA >= 12)].mean()),
          }
          print(previsoes)
          print('desatualizadas:', round(desatualizadas, 3))
          print({turno: round(fracao, 3) for turno, fracao in desatualizadas_por_turno.items()})
        `,
      ),
      dica: 'MUDOU[VISITOU] fica só com quem visitou, e a média de booleanos é uma fração. Para um turno, junte duas máscaras: VISITOU & (HORA < 12).',
      verificacao: py`
        ${REF}
        _checar('o lote faz 25 vezes mais previsões que o serviço na hora',
                lambda: previsoes['lote'] > 20 * previsoes['na_hora'])
        _checar('e responde com dado velho em mais de 8% das visitas', lambda: desatualizadas > 0.08)
        _checar('à tarde, o dado velho é bem mais comum',
                lambda: desatualizadas_por_turno['tarde'] > 2 * desatualizadas_por_turno['manha'])
        _checar('previsoes confere', lambda: previsoes['lote'] == ${dia.clientes} and previsoes['na_hora'] == ${dia.visitas})
        _checar('as três frações conferem, contadas só entre as visitas',
                lambda: _perto(desatualizadas, ${dia.velhas}, 0.004)
                and _perto(desatualizadas_por_turno['manha'], ${dia.manha}, 0.004)
                and _perto(desatualizadas_por_turno['tarde'], ${dia.tarde}, 0.004))
      `,
    },
    {
      titulo: 'Timeout com uma regra de reserva',
      enunciado: html`
        <p>
          Quem chama o modelo prometeu um p99 de no máximo 400 ms: é o SLA dele. <code>LAT</code> traz 20 mil latências, em ms,
          e umas poucas são muito lentas.
        </p>
        <p>
          Com um timeout T, toda chamada que leva <strong>mais</strong> de T é abandonada. No lugar dela responde uma regra
          instantânea, "mais de dois atrasos é risco", e a latência fica em T. Suponha que a regra acerta
          <code>ACERTO_REGRA</code> (0,71) das vezes, e o modelo, <code>ACERTO_MODELO</code> (0,86).
          Escreva <strong><code>com_timeout(T)</code></strong>, que
          devolve um dicionário com:
        </p>
        <ul>
          <li><code>'p99'</code>: o <code>np.percentile</code> 99 das 20 mil latências, já cortadas em T;</li>
          <li><code>'reserva'</code>: a fração das chamadas, de 0 a 1, que cai na regra;</li>
          <li><code>'acerto'</code>: reserva × <code>ACERTO_REGRA</code> + (1 − reserva) × <code>ACERTO_MODELO</code>.</li>
        </ul>
        <p>
          Com <code>T=None</code> não há timeout, e nada cai na regra. Crie <strong><code>por_timeout</code></strong>, um
          dicionário de T para <code>com_timeout(T)</code>, com T igual a 100, 200, 400 e <code>None</code>.
        </p>
      `,
      ...continuar(
        py`
          LAT = latencias_modelo()
        `,
        py`
          def com_timeout(T):
              limite = math.inf if T is None else T
              reserva = float(np.mean(LAT > limite))
              return {
                  'p99': float(np.percentile(np.minimum(LAT, limite), 99)),
                  'reserva': reserva,
                  'acerto': reserva * ACERTO_REGRA + (1 - reserva) * ACERTO_MODELO,
              }

          por_timeout = {T: com_timeout(T) for T in (100, 200, 400, None)}
          for T, resultado in por_timeout.items():
              print(T, {nome: round(valor, 4) for nome, valor in resultado.items()})
        `,
      ),
      dica: 'np.minimum(LAT, T) corta cada latência em T, e (LAT > T).mean() é a fração que cai na regra. O acerto é a média dos dois acertos, ponderada por essa fração.',
      verificacao: py`
        ${REF}
        _checar('sem timeout, o p99 estoura o SLA', lambda: por_timeout[None]['p99'] > 400)
        _checar('com 200 ms, menos de 5% cai na regra', lambda: por_timeout[200]['reserva'] < 0.05)
        _checar('e o acerto cai menos de 1 ponto', lambda: ACERTO_MODELO - por_timeout[200]['acerto'] < 0.01)
        _checar('timeout de 100 ms joga mais de 10% na regra', lambda: por_timeout[100]['reserva'] > 0.10)
        _esperado = {
            ${(['sem', 400, 200, 100] as const)
              .map((t) => `${t === 'sem' ? 'None' : t}: ${JSON.stringify(timeouts[t])},`)
              .join('\n')}
        }
        _checar('por_timeout confere',
                lambda: all(_perto(por_timeout[_T][_nome], _valor, 0.01 * _valor if _nome == 'p99' else 0.001)
                            for _T, _valores in _esperado.items() for _nome, _valor in _valores.items()))
      `,
    },
    {
      titulo: 'O tamanho do modelo que vai para produção',
      enunciado: html`
        <p>
          Os cientistas de dados querem trocar a regressão logística por uma floresta. Quanto ela pesa, e o que entrega em troca?
          Para <code>n</code> igual a 10, 50 e 200 e, dentro de cada um, <code>p</code> igual a 4, 8 e <code>None</code>, ajuste no
          treino um <code>RandomForestClassifier(n_estimators=n, max_depth=p, random_state=0, n_jobs=1)</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>candidatos</code></strong>: um dicionário de <code>(n, p)</code> para outro, com
            <code>'acuracia'</code> (em <code>X_PROD</code>, de 0 a 1), <code>'mb'</code> (os bytes do pickle da floresta ÷ 10⁶)
            e <code>'nos'</code> (a soma de <code>tree_.node_count</code> das árvores de <code>estimators_</code>);
          </li>
          <li><strong><code>melhor</code></strong>: a maior das nove acurácias;</li>
          <li>
            <strong><code>escolhido</code></strong>: a chave <code>(n, p)</code> da floresta mais leve entre as de acurácia
            maior ou igual a <code>melhor - 0.01</code>. No empate, a primeira treinada;
          </li>
          <li><strong><code>razao_tamanho</code></strong>: o tamanho da mais pesada dividido pelo da escolhida;</li>
          <li><strong><code>mb_logistica</code></strong>: os bytes do <code>artefato</code> da etapa 1 ÷ 10⁶.</li>
        </ul>
        <p>
          Esta etapa refaz as anteriores e treina 780 árvores. Use um computador: num celular, ela pode passar do limite de
          tempo.
        </p>
      `,
      esqueleto: '',
      dica: 'Os nós são sum(a.tree_.node_count for a in floresta.estimators_). O None entra na chave como qualquer valor: (200, None). Filtre pela acurácia e use min com key.',
      codigo: py`
        candidatos = {}
        for n in (10, 50, 200):
            for p in (4, 8, None):
                floresta = RandomForestClassifier(n_estimators=n, max_depth=p, random_state=0, n_jobs=1)
                floresta.fit(X_TREINO, Y_TREINO)
                candidatos[n, p] = {
                    'acuracia': float(floresta.score(X_PROD, Y_PROD)),
                    'mb': len(pickle.dumps(floresta)) / 1e6,
                    'nos': int(sum(arvore.tree_.node_count for arvore in floresta.estimators_)),
                }

        melhor = max(c['acuracia'] for c in candidatos.values())
        quase_iguais = [chave for chave, c in candidatos.items() if c['acuracia'] >= melhor - 0.01]
        escolhido = min(quase_iguais, key=lambda chave: candidatos[chave]['mb'])
        razao_tamanho = max(c['mb'] for c in candidatos.values()) / candidatos[escolhido]['mb']
        mb_logistica = len(artefato) / 1e6
        for chave, c in candidatos.items():
            print(chave, {nome: round(valor, 4) for nome, valor in c.items()})
        print('escolhido:', escolhido, '| razao:', round(razao_tamanho, 1), '| logistica:', mb_logistica, 'MB')
      `,
      verificacao: py`
        ${REF}
        _checar('a floresta sem limite de profundidade passa de 15 MB com 200 árvores',
                lambda: candidatos[(200, None)]['mb'] > 15)
        _checar('o escolhido é mais de 10 vezes menor que o maior', lambda: razao_tamanho > 10)
        _checar('a logística, que acerta parecido, cabe em poucos kB',
                lambda: mb_logistica < 0.01 and ${acuracia.pipeline} >= melhor - 0.02)
        _checar('candidatos tem as nove florestas, e a maior confere',
                lambda: set(candidatos) == {(_n, _p) for _n in (10, 50, 200) for _p in (4, 8, None)}
                and _perto(candidatos[(200, None)]['acuracia'], ${florestas.maior.acuracia}, 0.005)
                and _perto(candidatos[(200, None)]['nos'] / 1000, ${florestas.maior.milNos}, 5)
                and candidatos[(200, None)]['mb'] < 25)
        _checar('melhor, escolhido, razao_tamanho e mb_logistica conferem',
                lambda: _perto(melhor, max(_c['acuracia'] for _c in candidatos.values()), 0.001)
                and tuple(escolhido) == (50, 8)
                and _perto(razao_tamanho, candidatos[(200, None)]['mb'] / candidatos[(50, 8)]['mb'], 0.1)
                and _perto(mb_logistica, len(artefato) / 1e6, 1e-4))
      `,
    },
  ],
});
