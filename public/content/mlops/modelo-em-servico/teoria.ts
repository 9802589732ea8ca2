/*
 * Builds the theory page of a lesson on serving a machine learning model and returns it as a
 * single HTML string in Portuguese. The prose is fixed, while many of its figures are read from
 * two shared sources, the guided project's measurements and the local data module, and pass
 * through number formatters or go in as they are. Tables, drawings and a Python listing are
 * produced by helpers and interpolated where the text discusses them. Nothing is simulated here,
 * and the function takes no input, so the page changes only when those sources, the helpers or the
 * wording change. Several sentences also state ratios worked out by hand, which must stay in step
 * with the interpolated values.
 */
import { formatar, inteiro, n1, p1, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/modelo-em-servico';
import { outrosSorteios, p95ComCustoFixoAlto, tamanhos } from './dados';
import { figuraCaminho, figuraDataOps, figuraDevOps, figuraMLOps, figuraQuatroFormas } from './figuras';

/**
 * Python text shown to the reader, never run by the app. Its two scripts depend on each other: the
 * service opens the same two file names that training writes, and reads the 'versao' and 'colunas'
 * keys from the JSON. The Cliente fields must match COLUNAS, because the one-row DataFrame is
 * reordered by those names before prediction; a listed column with no matching field would raise a
 * KeyError. Column 1 of predict_proba is the probability of 'nao_pagou' when that label is 0 or 1.
 * An idade of 150 breaks le=100, so the handler answers 422 and risco does not run.
 */
const PROGRAMA = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  # pip install scikit-learn pandas joblib fastapi "pydantic>=2" uvicorn

  # ---------- treinar.py
  import json
  import platform

  import joblib
  import pandas as pd
  import sklearn
  from sklearn.linear_model import LogisticRegression
  from sklearn.metrics import roc_auc_score
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler

  COLUNAS = ['renda', 'idade', 'dividas', 'atrasos', 'meses_cliente']
  treino, validacao = pd.read_csv('treino.csv'), pd.read_csv('validacao.csv')

  pipeline = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
  pipeline.fit(treino[COLUNAS], treino['nao_pagou'])
  escores = pipeline.predict_proba(validacao[COLUNAS])[:, 1]

  joblib.dump(pipeline, 'risco-v3.joblib')
  with open('risco-v3.json', 'w') as arquivo:
      json.dump({
          'versao': 'risco-v3',
          'colunas': COLUNAS,
          'sklearn': sklearn.__version__,
          'python': platform.python_version(),
          # 0.91 com os clientes do projeto guiado
          'auc_validacao': roc_auc_score(validacao['nao_pagou'], escores),
      }, arquivo)


  # ---------- servico.py (suba com: uvicorn servico:app)
  import json

  import joblib
  import pandas as pd
  from fastapi import FastAPI
  from fastapi.exceptions import RequestValidationError
  from fastapi.responses import JSONResponse
  from pydantic import BaseModel, ConfigDict, Field

  # Uma vez só, quando o processo sobe
  pipeline = joblib.load('risco-v3.joblib')
  with open('risco-v3.json') as arquivo:
      meta = json.load(arquivo)
  app = FastAPI()


  class Cliente(BaseModel):
      # Com strict, só vale número: sem ele, um true viraria renda de 1.0
      model_config = ConfigDict(extra='forbid', allow_inf_nan=False, strict=True)
      renda: float = Field(ge=0)
      idade: int = Field(ge=18, le=100)
      dividas: float = Field(ge=0)
      atrasos: float = Field(ge=0)
      meses_cliente: float = Field(ge=0)


  # A recusa padrão repete o valor recebido, e um NaN não cabe em JSON: viraria 500
  @app.exception_handler(RequestValidationError)
  def recusar(requisicao, erro):
      motivos = [{'campo': e['loc'][-1], 'motivo': e['msg']} for e in erro.errors()]
      return JSONResponse(motivos, status_code=422)


  @app.post('/risco')
  def risco(cliente: Cliente):
      linha = pd.DataFrame([cliente.model_dump()])[meta['colunas']]
      probabilidade = float(pipeline.predict_proba(linha)[0, 1])
      return {'probabilidade': probabilidade, 'versao': meta['versao']}


  @app.get('/saude')
  def saude():
      return {'ok': True, 'versao': meta['versao']}
`;

/**
 * Expects a value already in milliseconds and only adds the unit after n1 has formatted it. It is
 * also passed straight to map, which supplies the index as a second argument, so a second optional
 * parameter added here would silently receive 0, 1 and so on. Where a sentence needs seconds, the
 * caller divides by 1000 itself, as with replicas.servicoMedio. Other latencies on the page, such
 * as replicas.p95 and p99, are written with a literal unit and bypass this helper, so they appear
 * exactly as stored.
 */
const ms = (valor: number) => `${n1(valor)} ms`;

/**
 * Evaluates the whole page on each call, including the figures and tables, and keeps no state
 * between calls. Some table cells contain strong tags, so cells have to reach the page as markup
 * and not as escaped text. The timeout table maps over a tuple marked as const, which keeps 'sem',
 * 400, 200 and 100 as literal types that can index timeouts; a new limit therefore needs an entry
 * in the measurements too. In that table 'sem' is shown as 'nenhum', and a reserva of zero is
 * falsy, so it prints a plain '0%' instead of going through p1.
 */
export function teoria(): string {
  // The keys of these objects carry meaning. In p95 and chamadas a numeric key is the batching
  // window in milliseconds, with 0 for dynamic batching, while in replicas.p95 it is the number of
  // replicas. Each p95 entry is spread into table cells, so its order must be 50 then 300 requests
  // per second, like the headers. The exclamation marks on semLote only satisfy the type checker;
  // an absent element would still reach the formatter as undefined. The page presents
  // contrato.erros500 as the total of faltando, naoNumerico and nulo, and adds foraDaFaixa to it
  // for the count of defective requests, so the groups must not overlap.
  const { acuracia, pagam, riscoPorIdade, contrato, p95, chamadas, replicas, dia, timeouts, florestas } =
    medidas;

  // Many literals in this template are results derived from the data, so check them whenever the
  // measurements change. With a 40 ms service, 120 × 0.040 gives 4.8 busy replicas, hence 96%
  // utilisation with five (4.8 ÷ 5) and 80% with six (4.8 ÷ 6). The 1,000 requests compared by
  // number of calls are 50 per second over 20 seconds. The remark about the sixth replica holds
  // only while replicas.p95[5] minus p95[6] exceeds p95[6] minus p95[8]. The '0,4 ponto', 'quatro
  // vezes menor' and 'triplo' comparisons follow the timeout table, and 'uma em cada 8' follows
  // dia.velhas.
  return html`
    <h2>O que é</h2>
    <p>
      No notebook, quem chama o modelo é você, com dados que você mesmo limpou e sem pressa. Em produção, quem chama é o
      aplicativo do banco, às três da manhã, com o que o cliente digitou. <strong>Servir</strong> um modelo é fazer dele algo
      em que outro sistema pode confiar: responde no prazo, sobrevive a uma entrada estranha e diz qual versão respondeu.
    </p>
    <p>
      Para isso, o modelo vira um <strong>artefato</strong>: um arquivo salvo, com nome e versão, que um processo carrega sem
      ninguém olhando. No caminho, há cinco decisões:
    </p>
    <ol>
      <li>
        <strong>O que salvar.</strong> O pipeline inteiro, com o pré-processamento, e nunca o modelo sozinho. Junto vão os
        metadados: as versões das bibliotecas, quais foram os dados do treino e a métrica de validação.
      </li>
      <li>
        <strong>Em que formato.</strong> O pickle e o joblib gravam um objeto do Python num arquivo. São práticos, mas carregar
        esse arquivo pode executar qualquer código que o autor dele queira. E nada garante que outra versão da biblioteca consiga
        abri-lo. O skops carrega sem pickle. O ONNX roda sem Python, para os modelos que se deixam converter.
      </li>
      <li>
        <strong>Como servir.</strong> Em lote, prevendo todos os clientes de uma vez e guardando numa tabela. Na hora, por uma
        API, um endereço que recebe os dados e devolve a previsão. Ou embarcado, dentro do aplicativo ou do navegador.
      </li>
      <li>
        <strong>O contrato.</strong> Os campos, os tipos e as faixas que o serviço aceita, conferidos na porta. Uma entrada
        inválida nunca vira previsão: volta com o motivo e um código 4xx, como o 422. No HTTP, esses códigos querem dizer "o erro
        é de quem pediu".
      </li>
      <li>
        <strong>A capacidade.</strong> Quantas cópias do serviço ligar (as réplicas), quantas requisições juntar numa chamada,
        até quando esperar (o timeout) e o que responder quando o modelo se atrasa.
      </li>
    </ol>

    <h2>O ciclo de vida: DevOps, DataOps e MLOps</h2>
    <p>
      O trabalho não acaba na implantação, o <em>deploy</em>. O que se vê em produção pede uma versão nova, que vai para
      produção, e assim por diante. Por isso o desenho é um símbolo de infinito: um laço constrói, o outro opera. O do
      <strong>DevOps</strong>, que cuida do software, é o original e aparece quase sempre assim.
    </p>
    ${figuraDevOps()}
    <p>
      Os outros dois não têm desenho oficial. Seguimos a visão mais comum, a do manifesto DataOps, do guia do Google Cloud e do
      artigo de Kreuzberger, Kühl e Hirschl. O <strong>DataOps</strong> leva a mesma ideia às tabelas e aos painéis.
    </p>
    ${figuraDataOps()}
    <p>
      O <strong>MLOps</strong> herda os dois, porque um modelo é feito de código e de dados. E ganha um problema só seu, o
      <a href="#/mlops/monitoramento-drift/teoria">drift</a>: o mundo se afasta daquele em que o modelo foi treinado. O desenho
      serve de mapa para as lições desta área.
    </p>
    ${figuraMLOps()}
    ${tabela(
      ['', 'DevOps', 'DataOps', 'MLOps'],
      [
        ['O que se versiona', 'código', 'código e esquemas', 'código, dados e modelo'],
        ['O que se testa', 'o programa', 'os dados', 'o programa, os dados e o modelo'],
        [
          'O que se monitora',
          'erros e tempo de resposta',
          'qualidade e atraso dos dados',
          'tudo isso, drift e acerto',
        ],
        ['O que começa outra volta', 'um commit', 'dado novo ou quebrado', 'um commit, dado novo ou drift'],
        [
          'Automação típica',
          'CI e CD',
          'orquestração de agendas e dependências',
          'CI, CD e CT (treino contínuo)',
        ],
      ],
    )}
    <p>
      A diferença que mais pesa: <strong>um modelo piora sem que ninguém mude uma linha de código</strong>. Retreinar vira
      rotina, e o guia do Google Cloud classifica as equipes pelo quanto dela é automático. No <strong>nível 0</strong>, tudo é
      manual, e o modelo é um arquivo que uma equipe entrega à outra. No <strong>nível 1</strong>, o treino é um
      <a href="#/mlops/pipelines-ci-cd/teoria">pipeline automático</a>, que retreina quando chegam dados novos. (Aqui,
      pipeline é uma sequência de tarefas, dos dados ao modelo novo, e não o objeto do scikit-learn.) No
      <strong>nível 2</strong>, o código desse pipeline também é testado e implantado por CI e CD.
    </p>

    <h2>Intuição</h2>
    ${figuraCaminho()}
    <p>
      <strong>Os erros de um serviço de ML são silenciosos.</strong> Um programa comum que recebe lixo costuma quebrar. Um modelo
      recebe cinco números e devolve uma probabilidade. Faltou padronizar? A renda veio na coluna da idade? O cliente tem 999
      anos? Sai uma probabilidade do mesmo jeito, com cara de resposta certa.
    </p>
    <p>
      <strong>O treino e o serviço precisam do mesmo código.</strong> Reescrever a padronização dentro da API é o caminho mais
      curto para o <a href="#/mlops/skew-feature-store/teoria">skew</a>, a diferença entre o que o modelo viu no treino e o que
      recebe em produção. O pipeline salvo evita isso: ele carrega o scaler já ajustado, com as médias e os desvios do treino.
    </p>
    <p>
      <strong>Capacidade é uma fila.</strong> Se chegam 10 requisições por segundo e cada uma leva 0,3 s, chegam 3 segundos de
      trabalho a cada segundo. São 3 réplicas ocupadas, em média. Com menos, a fila cresce sem fim. E com 3 não sobra nada para
      desfazer a fila que cada rajada deixa. A <strong>utilização</strong> é a fração do tempo em que as réplicas trabalham. A
      <strong>vazão</strong> é quantas requisições elas conseguem atender por segundo. Com λ requisições por segundo, de S
      segundos cada:
    </p>
    <div class="formula">
      réplicas ocupadas, em média = λ × S<br>utilização = λ × S ÷ réplicas<br>(abaixo de 1; na prática, 60% a 80%)<br>vazão com
      lotes de b itens<br>= b ÷ (custo fixo + b × custo por item)
    </div>

    <h2>O serviço, medido</h2>
    <p>
      O projeto guiado serve um modelo de risco de crédito: uma regressão logística que olha renda, idade, dívidas, atrasos e
      tempo de casa. Os clientes e os tempos são simulados. A <strong>latência</strong>, o tempo entre o pedido e a resposta, é
      medida por percentis: o p95 é o tempo que 95% das requisições não ultrapassam, e o p99, o mesmo para 99%. A promessa feita
      a quem chama, como "p95 de até 150 ms", é o <strong>SLA</strong>.
    </p>

    <h3>O que vai junto com o modelo</h3>
    ${figuraQuatroFormas()}
    <p>
      O pipeline em pickle ocupa ${n1(tamanhos.logistica)} kB e, carregado, prevê exatamente o que previa. Sem o scaler, pesos
      feitos para valores perto de zero multiplicam rendas de milhares, e o acerto cai de ${p1(acuracia.pipeline)} para
      ${p1(acuracia.soModelo)}. Reajustar o scaler em cada requisição é pior. A média de uma linha só é a própria linha, então
      toda entrada vira zero e todo cliente recebe a mesma resposta. Os ${p1(pagam)} são só a fração dos que pagam.
    </p>
    <p>
      Com as colunas em ordem alfabética, a renda cai no lugar do tempo de casa. Quem ganha R$ 3.000 vira cliente há 3.000 meses,
      e o modelo responde "paga" para quase todo mundo. Um array não tem nomes de colunas, então ninguém reclama. Salve a ordem
      junto com o modelo e monte a matriz pelo nome.
    </p>

    <h3>O contrato de entrada</h3>
    <p>Das ${inteiro(contrato.requisicoes)} requisições do projeto, ${contrato.erros500 + contrato.foraDaFaixa} chegam com defeito:</p>
    ${tabela(
      ['Defeito', 'Sem validação', 'Com o contrato'],
      [
        [
          `campo faltando (${contrato.faltando}), renda "4.321,50" (${contrato.naoNumerico}) ou campo nulo (${contrato.nulo})`,
          `${contrato.erros500} erros 500`,
          `${contrato.erros500} recusas 422, com o motivo`,
        ],
        [
          `idade −1, 0, 150 ou 999 (${contrato.foraDaFaixa})`,
          `<strong>${contrato.foraDaFaixa} previsões, em silêncio</strong>`,
          `${contrato.foraDaFaixa} recusas "fora da faixa"`,
        ],
      ],
    )}
    <p>
      O erro 500 diz "o servidor quebrou" e não explica nada, mas ao menos aparece no monitoramento. A idade impossível vira
      decisão de crédito. Um cliente de 25 anos, com renda de R$ 3.000, dívidas de R$ 4.500, dois atrasos e seis meses de casa,
      tem risco de ${porcento(riscoPorIdade[25])}. Se a idade chega como 150, o risco cai para ${porcento(riscoPorIdade[150])}.
      Com 999, para praticamente zero: crédito aprovado.
    </p>
    <p class="destaque">
      ⚠️ Em Python, <code>float('nan')</code> não dá erro, e <code>nan &lt; 0</code> é falso. O texto "nan" passa pela conversão
      e por um teste de "é negativo?", e só vai quebrar dentro do modelo. Exija números finitos, com
      <code>math.isfinite</code>.
    </p>

    <h3>Lote dinâmico e réplicas</h3>
    <p>
      Cada chamada ao modelo custa 8 ms fixos, mais 0,5 ms por item. Uma requisição sozinha leva 8,5 ms, e o servidor atende no
      máximo 1.000 ÷ 8,5 ≈ 118 por segundo. Em lotes de 10, o custo fixo é dividido, e a vazão vai a 10 ÷ (8 + 5) × 1.000 ≈ 770
      por segundo. O <strong>lote dinâmico</strong> (<em>micro-batching</em>) faz isso sem esperar por ninguém: quando o
      servidor fica livre, leva juntos todos os que estão na fila. Outra opção é segurar a primeira requisição por uma
      <strong>janela</strong> de tempo, para o lote encher. Este é o p95 em 20 segundos de tráfego:
    </p>
    ${tabela(
      ['Como atende', '50 por segundo', '300 por segundo'],
      [
        ['sem lote', ms(p95.semLote[0]!), `${inteiro(p95.semLote[1]!)} ms: a fila não para de crescer`],
        ['lote dinâmico', ...p95[0].map((valor) => `<strong>${ms(valor)}</strong>`)],
        ['janela de 20 ms', ...p95[20].map(ms)],
        ['janela de 50 ms', ...p95[50].map(ms)],
      ],
    )}
    <p>
      O lote dinâmico se regula sozinho: quanto maior a fila, maior o lote seguinte. As duas janelas só somaram atraso. Nem com
      um custo fixo de 100 ms a janela de 50 ms ajuda: a 50 por segundo, o p95 é de ${p95ComCustoFixoAlto[0]} ms sem ela e de
      ${p95ComCustoFixoAlto[50]} ms com ela, porque a própria chamada já dá tempo de a fila encher.
    </p>
    <p>
      O que a janela compra são menos chamadas. Com o custo de 8 ms e 50 por segundo, as mesmas 1.000 requisições cabem em
      ${chamadas[50]} chamadas, em vez de ${chamadas[0]}. Isso vale a espera quando cada chamada é cara, como numa GPU dividida
      entre vários modelos. A documentação do Triton, um servidor de modelos, aconselha começar sem janela e aumentá-la só
      enquanto a latência couber no orçamento.
    </p>
    <p>
      Quando um servidor não basta, ligam-se <strong>réplicas</strong>. Tome um serviço mais pesado, sem lotes, de
      ${ms(replicas.servicoMedio)} em média. Com 120 requisições por segundo, ele ocupa 120 ×
      ${formatar(replicas.servicoMedio / 1000, 4)} ≈ 4,8 réplicas. Cinco dão conta, a 96% de utilização, mas o p95 é de
      ${replicas.p95[5]} ms. Com seis, a 80%, ele cai para ${replicas.p95[6]} ms. Com oito, para ${replicas.p95[8]} ms. A sexta
      réplica vale mais que as duas seguintes juntas. Ela também deixa o serviço previsível: em ${outrosSorteios.vezes} outros
      sorteios do tráfego, o p95 foi de ${outrosSorteios.p95[5].join(' a ')} ms com cinco réplicas, e de
      ${outrosSorteios.p95[6].join(' a ')} ms com seis.
    </p>

    <h3>Lote ou na hora, e o timeout</h3>
    <p>
      Aqui "lote" é outra coisa: prever a base inteira à meia-noite e, durante o dia, só consultar a tabela. No projeto são
      ${dia.clientes / 1000} mil clientes e ${inteiro(dia.visitas)} visitas num dia, então o lote faz
      ${inteiro(dia.clientes / dia.visitas)} vezes mais previsões que o serviço na hora. E elas envelhecem. Em ${p1(dia.velhas)}
      das visitas, a situação do cliente já tinha mudado: ${p1(dia.manha)} antes do meio-dia, ${p1(dia.tarde)} depois.
    </p>
    <p>
      Prever na hora tem o seu próprio risco: alguém fica esperando. No projeto, 3% das chamadas são de 4 a 20 vezes mais lentas,
      e o SLA pede um p99 de até 400 ms. Com um <strong>timeout</strong>, quem chama desiste do modelo e usa uma
      <strong>regra de reserva</strong>, como "mais de dois atrasos é risco". Suponha que o modelo acerta 86%, e a regra, 71%:
    </p>
    ${tabela(
      ['Timeout', 'p99', 'Caem na regra', 'Acerto esperado'],
      (['sem', 400, 200, 100] as const).map((limite) => {
        const { p99, reserva, acerto } = timeouts[limite];
        return [
          limite === 'sem' ? 'nenhum' : `${limite} ms`,
          `${p99} ms`,
          reserva ? p1(reserva) : '0%',
          p1(acerto),
        ];
      }),
    )}
    <p>
      O p99 olha para o 1% mais lento, e uma cauda de 3% basta para estourá-lo. O timeout de 200 ms troca 0,4 ponto de acerto por
      um p99 quatro vezes menor. O de 100 ms já corta chamadas normais, e a perda passa do triplo. A conta supõe que as chamadas
      lentas são de clientes como os outros. Se forem justamente os casos difíceis, meça a regra neles.
    </p>

    <h3>O tamanho do artefato</h3>
    <p>
      Uma floresta de 200 árvores sem limite de profundidade tem ${florestas.maior.milNos} mil nós, ocupa ${n1(tamanhos.maior)} MB
      (${n1(tamanhos.maiorEm64Bits)} MB num Python de 64 bits) e acerta ${p1(florestas.maior.acuracia)}. Com 50 árvores de
      profundidade 8, são ${n1(tamanhos.escolhida)} MB e ${p1(florestas.escolhida.acuracia)}. A regressão logística, de
      ${n1(tamanhos.logistica)} kB, acerta ${p1(acuracia.pipeline)}.
    </p>
    <p>
      No acerto, é um empate. Em ${outrosSorteios.vezes} outros sorteios dos clientes, a logística ficou à frente da floresta
      grande ${outrosSorteios.logistica.vitorias} vezes, e as médias foram ${p1(outrosSorteios.logistica.media)} e
      ${p1(outrosSorteios.floresta.media)}. Num empate, sirva o menor. O tamanho custa memória em cada réplica, tempo para ela
      subir e, em geral, latência. Em outros dados a floresta pode valer o peso, mas precisa mostrar isso.
    </p>

    <h3>Servir um modelo, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. O pré-processamento foi reescrito na API?', 'Apague a cópia e salve o pipeline inteiro.'],
        ['2. A API aceita qualquer JSON?', 'Valide campos, tipos e faixas, e recuse com o motivo.'],
        ['3. A matriz é montada pela posição das chaves?', 'Monte pelo nome, na ordem salva com o modelo.'],
        [
          '4. A previsão pode esperar, e quase todos são consultados?',
          'Preveja em lote e sirva de uma tabela.',
        ],
        ['5. A utilização das réplicas passa de 80%?', 'Ligue mais uma réplica, ou use o lote dinâmico.'],
        ['6. Uma cauda pequena estoura o p99?', 'Ponha um timeout, com uma regra de reserva.'],
        ['7. O artefato tem dezenas de MB?', 'Veja se um modelo menor acerta o mesmo.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Em lote,</strong> quando a previsão pode ter algumas horas e boa parte da base será consultada. Exemplo: quem
        recebe a campanha de amanhã.
      </li>
      <li>
        <strong>Na hora, por uma API,</strong> quando a resposta depende do momento ou poucos são consultados por dia. Exemplo:
        esta compra é fraude?
      </li>
      <li>
        <strong>No aparelho ou no navegador,</strong> quando a demora da rede ou a privacidade pesam e o modelo é pequeno.
        Exemplo: a próxima palavra, no teclado do celular.
      </li>
      <li>
        <strong>Sempre:</strong> o pipeline inteiro como artefato, as versões das bibliotecas fixadas, o contrato na porta, a
        versão do modelo na resposta, um timeout e um plano B.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós (de um serviço bem feito)</h3>
        <ul>
          <li>A entrada ruim vira um erro visível, com o motivo.</li>
          <li>O artefato que saiu do treino é o mesmo do teste e da produção.</li>
          <li>A capacidade sai de uma conta, e não de um palpite.</li>
          <li>O timeout e a reserva seguram a cauda da latência.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Há mais código em volta do modelo do que nele.</li>
          <li>O pickle e o joblib exigem confiar no arquivo e fixar as versões.</li>
          <li>Servir na hora pede mais infraestrutura que o lote: réplicas ligadas dia e noite.</li>
          <li>A regra de reserva também precisa ser mantida e medida.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Um serviço de risco recebe 120 requisições por segundo no pico. Cada previsão ocupa uma réplica por 40 ms, e o SLA pede um
      p95 de até 150 ms. A equipe tem também uma versão leve do serviço, em que a chamada custa 8 ms mais 0,5 ms por item. Como
      servir?
    </p>
    <ol>
      <li><strong>A carga.</strong> 120 × 0,040 = 4,8 réplicas ocupadas, em média.</li>
      <li>
        <strong>As réplicas.</strong> Para 80% de utilização, 4,8 ÷ 0,8 = 6. Com 5, seriam 96%. A conta não dá o p95, mas a
        simulação dá: ${replicas.p95[5]} ms com 5, fora do SLA, e ${replicas.p95[6]} ms com 6.
      </li>
      <li>
        <strong>A versão leve cabe num servidor só?</strong> Sem lote, não: 1 ÷ 0,0085 ≈ 118 por segundo, menos que 120. Um lote
        de 4 leva 8 + 4 × 0,5 = 10 ms, o que dá 400 por segundo. Com o lote dinâmico, cabe com folga.
      </li>
      <li>
        <strong>E se fosse tudo previsto à meia-noite?</strong> Com 100 mil clientes e 4% de visitas por dia, seriam 100.000
        previsões, contra 4.000. Se em ${p1(dia.velhas)} das visitas a situação já mudou, uma resposta em cada 8 sai de dado
        velho. Para conceder crédito, fique com a previsão na hora.
      </li>
    </ol>
    <p>No laboratório, deixe o serviço mais lento ou aperte o SLA, e veja quantas réplicas passam a ser necessárias.</p>

    <h2>Como usar no código</h2>
    <p>São dois arquivos: um treina e salva o artefato com os metadados, e o outro o serve com FastAPI e Pydantic.</p>
    ${codigo(PROGRAMA)}
    <p class="destaque">
      ⚠️ Três cuidados ficam fora desse código. Instale no contêiner, o ambiente isolado em que o serviço roda, as mesmas versões
      que os metadados registram.
      Ponha o timeout e a regra de reserva em quem chama, porque um serviço travado não consegue responder nem com a reserva. E,
      antes de liberar uma versão, carregue o artefato, meça-o no mesmo conjunto de validação e compare com a métrica dos
      metadados. Se der outro número, algo se perdeu no caminho.
    </p>

    <h2>Para ir além</h2>
    <p>Os textos estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Os formatos, lado a lado:</strong> a página de persistência do scikit-learn compara pickle, joblib, skops e ONNX,
        com o risco de cada um.
      </li>
      <li>
        <strong>O lote dinâmico num servidor de verdade:</strong> na documentação do Triton, <code>max_batch_size</code> e
        <code>max_queue_delay_microseconds</code> fazem o papel do <code>max_lote</code> e da <code>janela</code> da etapa 4 do
        projeto.
      </li>
      <li>
        <strong>O que dá errado nas empresas:</strong> Paleyes, Urma e Lawrence reúnem relatos de implantação e ordenam os
        problemas por etapa, dos dados à operação.
      </li>
      <li>
        <strong>Modelos menores e mais perto do usuário:</strong> o capítulo 7 de Chip Huyen trata de lote contra previsão na
        hora, de compressão de modelos e de ML no próprio aparelho.
      </li>
    </ul>
  `;
}
