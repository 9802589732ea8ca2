/*
 * Builds one article about training-serving skew as an HTML string. The measured results come from
 * two places, the guided project's medidas and the article's own dados, and are formatted on their
 * way into the prose and tables, so a number quoted in both is read from the same field. Two
 * drawings from figuras are placed where the text discusses them, and a Python listing held as a
 * constant goes through codigo near the end. The function keeps no state of its own: it reads
 * imported values, joins them to fixed Portuguese text and returns the result.
 */
import { comSinal, formatar, n3, porcento } from '../../../src/formato';
import { codigo, forte, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/skew-feature-store';
import { semHistoricoAlertadas, soAJanela, vinteBases } from './dados';
import { figuraAucs, figuraJanelas } from './figuras';

/**
 * The listing is text for the reader, so its results have to be checked by hand when the sample
 * data changes. With direction='backward' and by='cartao', each event takes the latest row of its
 * card at or before its own time. The 14:00 event on day 3 gets 3, and the 09:00 event on day 4
 * gets the midnight row of day 4, which is 6. The day 5 row, with 1, is later than both events and
 * never joins. The Feast half passes the same nomes list to the historical and online calls, and
 * renames hora because Feast reads event times from event_timestamp.
 */
const PROGRAMA = py`
  # para rodar no seu PC (não roda neste app)
  # pip install pandas feast
  import pandas as pd

  eventos = pd.DataFrame({
      'cartao': [7, 7],
      'hora': pd.to_datetime(['2026-11-03 14:00', '2026-11-04 09:00']),
      'fraude': [1, 0],
  })
  # A hora de cada linha é a do cálculo, e não o dia que ela resume.
  diaria = pd.DataFrame({
      'cartao': [7, 7, 7],
      'hora': pd.to_datetime(['2026-11-03 00:00', '2026-11-04 00:00', '2026-11-05 00:00']),
      'compras_24h': [3, 6, 1],
  })

  # As duas tabelas têm que estar em ordem de hora.
  treino = pd.merge_asof(
      eventos.sort_values('hora'), diaria.sort_values('hora'),
      on='hora', by='cartao', direction='backward',
      tolerance=pd.Timedelta(days=2),  # o TTL: uma linha mais velha que isso vira NaN
  )
  # O evento das 14h do dia 3 recebe a linha da 0h do dia 3 (3), e não a do fim do dia (6).
  print(treino)

  # Com o Feast, num repositório que já define a view (um grupo de features)
  # estatisticas_cartao, e depois de rodar feast apply e feast materialize.
  from feast import FeatureStore

  loja = FeatureStore(repo_path='.')
  nomes = ['estatisticas_cartao:compras_24h', 'estatisticas_cartao:media_30d']

  historico = loja.get_historical_features(
      entity_df=eventos.rename(columns={'hora': 'event_timestamp'}),
      features=nomes,
  ).to_df()
  online = loja.get_online_features(features=nomes, entity_rows=[{'cartao': 7}]).to_dict()
  print(historico)
  print(online)
`;

/**
 * The keys of defasagem are hours between recalculations, with 0 for real time, so diaria is the
 * 24-hour entry. Pairs such as padroes.soAMedia hold the low end at index 0 and the high end at 1,
 * while ganhoDoAlinhado.umaHora is a single average. The certo row prints one AUC in both columns,
 * whereas vazado has separate offline and served values. Interpolated numbers follow the data, but
 * the wording around them is fixed: "A AUC até subiu um pouco", "meio por cento" and the 1.500
 * cards must be reread whenever the measurements change, or text and tables will disagree.
 */
export function teoria(): string {
  const { certo, vazado, defasagem, offline, servico, diferencas, semHistorico, loja } = medidas;
  const { ganhoDoAlinhado, reescrito, padroes } = vinteBases;
  const diaria = defasagem[24];
  const alertadas = (quantas: number) => `${quantas} de ${semHistorico.compras}`;

  return html`
    <h2>O que é</h2>
    <p>
      Um cartão passa na maquininha às 14h. O modelo de fraude quer saber quantas compras ele fez nas últimas 24 horas. O
      serviço que está no ar responde 3. Semanas depois, a mesma compra entra na base de treino, e lá está escrito 6. Isso é
      <strong>skew entre treino e serviço</strong> (<em>training-serving skew</em>): qualquer diferença entre o que o modelo
      viu no treino e o que recebe em produção, para a mesma situação.
    </p>
    <p>
      Não é <a href="#/mlops/monitoramento-drift/teoria">drift</a>, que é o mundo mudar depois do treino. Aqui o mundo não
      mudou: o sistema é que montou as features de dois jeitos. E nada quebra, porque 3 e 6 são valores válidos. As causas
      mais comuns são quatro:
    </p>
    <ul>
      <li>
        <strong>Vazamento no tempo.</strong> O treino usa um valor calculado depois do evento, como o saldo do fim do dia ou
        o total do mês. Na hora de decidir, esse valor ainda não existe.
      </li>
      <li>
        <strong>Defasagem.</strong> O serviço lê features recalculadas de tempos em tempos, e o treino usou o valor exato do
        instante do evento. O <em>frescor</em> de uma feature é quão recente é o valor que o serviço lê.
      </li>
      <li>
        <strong>Código duplicado.</strong> A feature foi escrita duas vezes: em SQL ou pandas, para o treino, e na linguagem
        do serviço. As duas discordam numa borda: a janela inclui ou não a ponta, o fuso horário, o arredondamento.
      </li>
      <li>
        <strong>Valores padrão.</strong> Quando falta histórico, o treino põe um valor, e o serviço, outro. O primeiro
        contato de todo cliente novo vira outra coisa.
      </li>
    </ul>
    <p>
      A resposta da engenharia é a <strong>loja de features</strong> (<em>feature store</em>). Cada feature é definida uma
      vez, e a mesma definição alimenta dois caminhos. O <strong>histórico</strong>, ou offline, monta o treino com um
      <em>join no ponto no tempo</em>: junta a cada evento o valor que a feature tinha naquele instante. São as features no
      ponto do tempo de <a href="#/ml/feature-engineering/teoria">Feature engineering</a>. O <strong>online</strong> entrega ao
      serviço o valor atual, em milissegundos. Ele não refaz a conta: lê um valor já calculado e guardado, que se diz
      <em>materializado</em>. O Feast, o Tecton e as lojas dos provedores de nuvem seguem esse desenho.
    </p>

    <h2>Intuição</h2>
    <p>
      Alguém clonou um cartão e começou a gastar às 10h. Chega a quarta compra, às 14h. Quantas compras houve "nas últimas
      24 horas"? Depende de quando a conta foi feita: no instante da compra, na meia-noite seguinte (é a linha que a tabela
      diária guarda com a data de hoje) ou na meia-noite anterior.
    </p>
    ${figuraJanelas()}
    <p>
      <strong>O sintoma clássico é o modelo bom demais.</strong> Se a nota offline, medida nos dados guardados, é alta demais
      para o problema, a primeira suspeita é vazamento. Separar treino e teste não protege: os dois saíram da mesma tabela, e o
      futuro vazou para os dois. Se a nota é normal, mas não se repete em produção, procure também defasagem e código duplicado.
    </p>
    <p>
      <strong>A AUC não vê todo skew.</strong> A <a href="#/ml/avaliacao-classificacao/teoria">AUC</a> só mede a ordem: é a
      chance de uma fraude receber um escore maior que o de uma compra normal. Um erro que soma 1 a uma contagem, para todo
      mundo, quase não mexe na ordem, mas muda as probabilidades. O limiar, escolhido no treino, continua onde estava, e o
      volume de alertas muda. Quem revisa os alertas sente antes do painel de métricas.
    </p>
    <p>
      <strong>A defesa é registrar e comparar.</strong> O serviço grava num log as features que usou em cada requisição. Uma
      rotina as recalcula com o código do treino e compara, feature por feature. É o teste de skew do <em>ML Test Score</em>,
      uma lista de <a href="#/mlops/testes-ml/teoria">testes para sistemas de ML</a>. Ele acha a feature culpada sem que
      você leia o código de outro time, e sem esperar pelos rótulos.
    </p>

    <h2>O skew, medido</h2>
    <p>
      O projeto guiado simula 60 dias de compras de 1.500 cartões. São ${formatar(medidas.transacoes, 0)} transações, e
      ${medidas.fraudes} delas (${porcento(medidas.fraudes / medidas.transacoes, 1)}) são fraude. A fraude vem em rajadas: o
      cartão fraudado faz de 3 a 15 compras caras em algumas horas. O modelo é uma regressão logística com quatro features:
      as compras nas últimas 24 horas, o valor médio em 30 dias, a razão entre o valor da compra e essa média, e as horas
      desde a última compra. O treino vai do dia 20 ao 44, e o teste, do 45 ao 59.
    </p>

    <h3>O vazamento do fim do dia</h3>
    <p>
      A tabela de features é calculada à meia-noite. O jeito mais natural de montar o treino é juntar cada compra com a
      linha da sua data. A figura compara essa montagem com as outras do projeto.
    </p>
    ${figuraAucs()}
    ${tabela(
      ['Como o treino foi montado', 'AUC no teste offline', 'AUC servida', 'Peso de "compras em 24 h"'],
      [
        ['Ponto no tempo', n3(certo.auc), n3(certo.auc), formatar(certo.peso, 1)],
        [
          'Linha da data da transação (fim do dia)',
          forte(n3(vazado.offline)),
          forte(n3(vazado.servido)),
          formatar(vazado.peso, 1),
        ],
      ],
    )}
    <p>
      O modelo vazado aprendeu que "compras em 24 h" é quase a resposta. No treino era mesmo: até a primeira compra da
      rajada já vinha com as seguintes contadas. Ele também zerou o peso das horas desde a última compra. Vista do fim do
      dia, a última compra é a própria ou uma posterior, e a conta dá zero ou um número negativo. O projeto troca os negativos
      por zero, e a feature fica igual para todo mundo. Só que, no serviço, ela é o
      sinal mais rápido de uma rajada: dispara já na segunda compra.
    </p>
    <p>
      Quem escolhesse pela nota offline ficaria com o pior dos dois modelos. Refizemos o projeto em vinte bases sorteadas, e
      foi assim nas vinte.
    </p>

    <h3>Quão fresca é a loja</h3>
    <p>
      Agora não há vazamento, mas o serviço lê o valor do último recálculo. Medimos a AUC servida de dois modelos: o treinado
      com as features exatas e outro, treinado com elas já defasadas.
    </p>
    ${tabela(
      [
        'A loja online recalcula a cada',
        'AUC do modelo treinado com features exatas',
        'AUC do modelo treinado com a mesma defasagem',
      ],
      [
        ['Tempo real', n3(defasagem[0].servido), n3(defasagem[0].alinhado)],
        ['1 hora', n3(defasagem[1].servido), n3(defasagem[1].alinhado)],
        ['6 horas', n3(defasagem[6].servido), n3(defasagem[6].alinhado)],
        ['24 horas', forte(n3(diaria.servido)), n3(diaria.alinhado)],
      ],
    )}
    <p>
      <strong>Conta à mão:</strong> as compras de uma rajada vêm, em média, a cada 1,5 hora. Uma rajada de 8 compras tem 7
      intervalos e dura umas 10 horas. Pegue uma compra do meio, 5 horas depois da primeira. O modelo só sabe da rajada se
      houve um recálculo nessas 5 horas. Com um por dia, a chance é 5 ÷ 24 ≈ 21%: a maior parte da rajada passa às cegas. Com
      um por hora, quase toda compra depois da primeira já carrega o sinal. É essa a conta que o laboratório faz, para todas
      as compras depois da primeira.
    </p>
    <p>
      Treinar com a mesma defasagem recupera uma parte: de ${n3(diaria.servido)} para ${n3(diaria.alinhado)}. O modelo deixa
      de esperar um sinal que não vai chegar e se apoia no que sobrou, o valor da compra. Mas o sinal não volta. Contra fraude
      em rajada, o frescor vale mais que esse ajuste: o modelo exato, com um recálculo por hora, faz
      ${n3(defasagem[1].servido)}. Nas vinte bases, com a loja diária, o treino alinhado sempre ajudou (de
      ${formatar(ganhoDoAlinhado.umDia[0])} a ${formatar(ganhoDoAlinhado.umDia[1])} de AUC) e nunca alcançou o tempo real. Com
      1 hora de defasagem, os dois modelos praticamente empatam: a diferença média foi de ${n3(ganhoDoAlinhado.umaHora)}.
    </p>

    <h3>O serviço reescrito</h3>
    <p>
      Outro time reescreveu o serviço em outra linguagem, com três diferenças pequenas. A janela de 24 horas passou a incluir
      a própria compra. Nos cartões sem histórico, a média virou 1,0, e as horas desde a última compra viraram 0; no treino,
      esses cartões tinham média 90, razão 1 e 720 horas. O modelo é o mesmo. O limiar do alerta também, escolhido no treino
      para marcar 2% das compras.
    </p>
    ${tabela(
      ['No teste (15 dias)', 'Offline', 'Serviço'],
      [
        ['AUC', n3(offline.auc), n3(servico.auc)],
        ['Alertas por dia', `${offline.alertasPorDia}`, forte(servico.alertasPorDia)],
        ['Alertas que eram fraude', porcento(offline.precisao, 1), forte(porcento(servico.precisao, 1))],
        [
          'Compras sem histórico em 30 dias alertadas',
          alertadas(offline.semHistoricoAlertadas),
          forte(alertadas(servico.semHistoricoAlertadas)),
        ],
      ],
    )}
    <p>
      A AUC até subiu um pouco: um painel só com ela diria que está tudo bem. Enquanto isso, quase todo cartão novo é
      bloqueado na primeira compra. Com a média em 1,0, a razão vira o próprio valor, e R$ 80 parecem 80 vezes o costume. E
      zero hora desde a última compra é o retrato de uma rajada. Das ${semHistorico.compras} compras sem histórico em 30 dias,
      ${semHistorico.primeiras} eram a primeira do cartão. Só ${semHistorico.fraudes} das ${semHistorico.compras} eram fraude.
    </p>
    <p>
      Ligamos um erro de cada vez. A janela, sozinha, leva os alertas de ${offline.alertasPorDia} a
      ${soAJanela.alertasPorDia} por dia. Já um valor padrão errado agrava o outro: a média, sozinha, alerta
      ${semHistoricoAlertadas.soAMedia} daquelas ${semHistorico.compras} compras; as horas,
      ${semHistoricoAlertadas.soAsHoras}; as duas, ${semHistoricoAlertadas.osDoisPadroes}. Com a janela, chega-se às
      ${servico.semHistoricoAlertadas}.
    </p>
    <p>
      O tamanho do estrago varia. Nas vinte bases, a média errada alertou de ${porcento(padroes.soAMedia[0])} a
      ${porcento(padroes.soAMedia[1])} das compras sem histórico; junto com as horas, de ${porcento(padroes.osDois[0])} a
      ${porcento(padroes.osDois[1])}. Os três erros aumentaram o total de alertas entre
      ${porcento(reescrito.alertas[0])} e ${porcento(reescrito.alertas[1])}, e a AUC só variou de
      ${comSinal(reescrito.auc[0], 3)} a ${comSinal(reescrito.auc[1], 3)}. O que a AUC esconde, o log mostra:
    </p>
    ${tabela(
      ['Comparando o log do serviço com o recálculo', 'Linhas que diferem'],
      [
        ['Compras em 24 h', porcento(diferencas.n_24h)],
        ['Valor médio em 30 dias', porcento(diferencas.media_30d, 2)],
        ['Razão do valor', porcento(diferencas.razao_valor, 2)],
        ['Horas desde a última', porcento(diferencas.horas_desde_ultima, 2)],
      ],
    )}
    <p>
      O padrão aponta a causa. Uma feature difere sempre: é erro de regra, a janela. As outras três diferem em meio por cento
      das linhas: é um caso raro, a falta de histórico. Na última etapa do projeto, uma loja de features aplica a mesma
      definição e os mesmos valores padrão nos dois caminhos, com frescor de 1 hora. As diferenças vão a zero, por
      construção. A AUC servida é a do offline, ${n3(loja.auc)}, e os alertas ficam em ${porcento(loja.alertas, 1)} das
      compras, perto dos 2% planejados. Numa loja de verdade, a materialização pode atrasar ou falhar, e por isso a
      comparação continua rodando.
    </p>

    <h3>Skew, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. A métrica offline é boa demais?', 'Procure vazamento: uma feature calculada depois do evento.'],
        [
          '2. O treino junta os eventos com uma tabela pela data?',
          'Use o join no ponto no tempo (<em>as-of</em>): a linha mais recente com hora ≤ a do evento.',
        ],
        [
          '3. O serviço lê features recalculadas de tempos em tempos?',
          'Meça a defasagem e treine com ela. Se o sinal é rápido, aumente o frescor.',
        ],
        [
          '4. A feature foi escrita duas vezes?',
          'Fique com uma definição só, numa loja de features ou numa biblioteca comum. Se não der, faça um teste de paridade: mesmas entradas, mesmas saídas.',
        ],
        [
          '5. O serviço recebe casos sem histórico? O que faz com eles?',
          'Use o mesmo valor padrão do treino, decidido num lugar só.',
        ],
        [
          '6. Quer saber se há skew agora?',
          'Registre as features servidas e compare com o recálculo, feature por feature.',
        ],
        [
          '7. O volume de alertas mudou, e a AUC não?',
          'Suspeite de skew de calibração: a ordem ficou, e as probabilidades se deslocaram. Confira o limiar e as features, não só a métrica.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Join no ponto no tempo:</strong> sempre que o treino junta eventos com tabelas que mudam com o tempo. Não é
        opcional: sem ele, o treino vaza. A hora que vale é aquela em que o valor ficou disponível. Se o cálculo da
        meia-noite só termina às 3h, a compra da 1h ainda recebeu a linha anterior.
      </li>
      <li>
        <strong>Registrar e comparar as features:</strong> em todo <a href="#/mlops/modelo-em-servico/teoria">modelo servido
        online</a>. É barato, porque uma amostra das requisições basta, e pega as quatro causas de skew.
      </li>
      <li>
        <strong>Loja de features:</strong> quando vários times e modelos reutilizam as mesmas features, ou quando o serviço
        precisa de features de histórico com baixa latência. Para um modelo só, com features simples, basta uma biblioteca
        que os dois caminhos importem.
      </li>
      <li>
        <strong>Features de streaming</strong>, atualizadas a cada evento que chega: quando o sinal muda em minutos ou horas,
        como em fraude, abuso e recomendação durante a visita do usuário. Para crédito ou churn (o cancelamento de clientes),
        que mudam em semanas, um recálculo diário costuma bastar.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <p>O que se ganha e o que se paga com uma loja de features:</p>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Treino e serviço veem a mesma feature, por construção.</li>
          <li>O join no ponto no tempo acaba com o vazamento no tempo, se a hora de cada linha estiver certa.</li>
          <li>Uma feature pronta serve a outros modelos e a outros times.</li>
          <li>O log das features servidas vira dado de treino sem skew.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>É mais uma peça de infraestrutura para operar.</li>
          <li>Frescor custa: streaming é mais caro e mais complexo que o cálculo em lote.</li>
          <li>A loja não corrige uma definição errada. Só a repete dos dois lados.</li>
          <li>O join no ponto no tempo é pesado em tabelas grandes.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Volte ao cartão da primeira figura, com compras às 10h, 11h30 e 13h de hoje. Agora ele tem também três compras normais
      ontem, às 9h, 20h e 23h. Chega a das 14h de hoje. Quanto valem
      "compras em 24 h" e "horas desde a última"? Nas janelas, o colchete inclui a ponta, e o parêntese a exclui.
    </p>
    <ol>
      <li>
        <strong>Ponto no tempo.</strong> A janela é [14h de ontem, 14h de hoje). Entram as compras das 20h, 23h, 10h, 11h30 e
        13h. A contagem é <strong>5</strong>, e a última compra foi há 1 hora.
      </li>
      <li>
        <strong>Linha da data (o fim de hoje).</strong> A tabela foi calculada à 0h de amanhã, com a janela [0h de hoje, 0h de
        amanhã). Entram as das 10h, 11h30 e 13h, a própria compra das 14h e as que vierem depois. Se vierem mais duas, a
        contagem é <strong>6</strong>, um número que o serviço nunca terá na hora de decidir.
      </li>
      <li>
        <strong>Loja diária, lida às 14h.</strong> O último recálculo foi à 0h de hoje, com a janela [0h de ontem, 0h de
        hoje). Entram as das 9h, 20h e 23h, e a contagem é <strong>3</strong>. A última compra que a loja conhece é a das 23h:
        ela diz que se passaram 15 horas, quando foi 1.
      </li>
      <li>
        <strong>Leitura.</strong> São três números para a mesma feature: 5, 6 e 3. O treino tem que usar o que o serviço vai
        ter. Se o serviço só tem o 3, é melhor saber antes e decidir se vale pagar pelo frescor.
      </li>
    </ol>

    <h2>Como usar no código</h2>
    <p>
      No pandas, o join no ponto no tempo é o <code>merge_asof</code>, que aceita um prazo de validade para cada linha, o TTL
      (<em>time to live</em>); no Feast, a mesma lista de features serve aos dois caminhos.
    </p>
    ${codigo(PROGRAMA)}
    <p class="destaque">
      💡 Junto de cada previsão, registre as features exatas que o modelo recebeu e a versão dele. Esse log tem três usos:
      comparar com o recálculo, para achar skew; entender uma decisão de que alguém reclamou; e, quando os rótulos chegarem,
      treinar com dados que já estão no formato do serviço.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        O guia <em>Rules of Machine Learning</em>, de Martin Zinkevich, dedica uma seção ao skew entre treino e serviço. A
        regra 29 recomenda registrar as features na hora de servir e treinar com elas.
      </li>
      <li>
        A documentação do TFDV mostra como comparar as estatísticas do treino e do serviço, feature por feature, com a
        <a href="#/mlops/testes-ml/teoria">distância L∞</a> e a divergência de Jensen-Shannon. Serve quando não dá para comparar
        linha a linha.
      </li>
      <li>
        A documentação do Feast mostra a divisão entre a loja offline, a loja online e a materialização, que leva os valores
        de uma para a outra.
      </li>
      <li>
        O guia de armadilhas comuns do scikit-learn mostra o vazamento no pré-processamento, primo do vazamento no tempo.
      </li>
    </ul>
  `;
}
