/*
 * Builds the lesson's theory page as one HTML string. Figures quoted from the guided project come
 * from medidas, and those from separate simulations and the city examples come from the dados
 * module; they are formatted and interpolated into Portuguese prose, alongside figures, tables and
 * a Python listing produced by helper calls. Control runs straight from top to bottom of a single
 * template, with no branches and no state kept between calls. The surrounding sentences are fixed
 * text, so wording such as "saltou", "piorou" or "empatou" is true only while the interpolated
 * values support it.
 */
import { formatar, n2, n3 } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/feature-engineering';
import { cidades, dependencias, puroRuido, repeticoes, suavizada } from './dados';
import {
  figuraCiclo,
  figuraForaDoFold,
  figuraInformacao,
  figuraSelecao,
  figuraSuavizacao,
  figuraVazamento,
} from './figuras';

/**
 * Takes no arguments and assembles the whole string again on each call. Section order matters
 * because the prose points across sections: the smoothing passage promises a chart in the "exemplo
 * resolvido, mais abaixo", where figuraSuavizacao() is placed, and that example sends the reader
 * back to the circle drawn by figuraCiclo(). The cities introduced with the smoothing formula
 * return there as well. Moving a section or a figure therefore means rereading those pointers.
 * Links to other lessons and the exercise id fe-05 are literal text, so renaming a target
 * elsewhere won't update them or raise a type error here.
 */
export function teoria(): string {
  // In these groups validacao is the cross-validation AUC and novembro the AUC in the month after
  // the October cut; the text contrasts the two to expose leakage. relativas is the shared
  // baseline: it is compared with rfm, with the stacked snapshots in fotos, with the naive
  // neighbourhood mean in ingenuo and with the encodings in bairro, so a change to it touches
  // several sections. queda holds losses of AUC after removing a feature group, not AUC values.
  // bairrosComClientes is read straight from medidas further down. A group absent from medidas
  // would throw when its property is read.
  const { cadastro, rfm, vazado, relativas, bairro, ingenuo, fotos, queda } = medidas;

  // Computed and typed numbers sit side by side, so edit them together. The log table maps 10 to
  // 2,40 and 100.000 to 11,51, and the next paragraph's "10.000 vezes" and "2,4 a 11,5" depend on
  // those first and last inputs. Recife's typed working, (5 × 0,80 + 10 × 0,30) ÷ 15, must match
  // suavizada(cidades.recife), about 0,467. In the Python listing, sorting by date must precede
  // expanding().mean().shift(1), or "previous orders" loses its meaning, and
  // set_params(selecao=...) works only while the pipeline step is named selecao. A raw backtick in
  // the prose would end the template.
  return html`
    <h2>O que é</h2>
    <p>
      O texto "2026-03-14 20:05" não diz nada a um algoritmo. "Sábado à noite" diz muito, se a pergunta é se a pizza vai
      atrasar. <strong>Feature engineering</strong> é esse trabalho: transformar os dados brutos nas colunas que o modelo
      consegue usar, as features. Em dados de tabela, um algoritmo simples com boas features costuma vencer um sofisticado com
      as colunas cruas.
    </p>
    <p>
      Depois de criar, é preciso escolher. Cada coluna a mais tem um custo, traz ruído, dá ao modelo outra chance de decorar o
      treino e pode esconder um vazamento. A <strong>seleção de features</strong> fica só com as que ajudam.
    </p>
    <p>
      One-hot, codificação ordinal e escala estão na lição anterior, sobre
      <a href="#/ml/transformacao-normalizacao/teoria">transformação e normalização</a>. Aqui inventamos colunas
      novas, com exemplos de vendas, clientes e entregas.
    </p>

    <h2>Intuição</h2>
    <p>
      Pergunte a quem despacha entregas há dez anos se um pedido vai atrasar. Essa pessoa não olha o carimbo de data e hora.
      Ela pergunta: é fim de semana? É horário de pico? É longe? Quantos pedidos o entregador já leva? Cada pergunta do
      especialista é uma coluna esperando para ser criada.
    </p>
    <p>Ao criá-las, tome dois cuidados:</p>
    <ul>
      <li>
        <strong>O modelo só vê números, e só os entende na escala certa.</strong> Com a hora de 0 a 23, ele acha que 23h e 0h
        são os momentos mais distantes do dia.
      </li>
      <li>
        <strong>Uma feature feita com o alvo ou com o futuro vaza.</strong> Há vazamento quando o treino usa uma informação que
        não vai existir na hora de prever. Médias por grupo e target encoding, que veremos adiante, só podem usar o que já se
        sabia naquela hora, e têm de ser calculados dentro da validação.
      </li>
    </ul>

    <h2>Features de datas e a codificação cíclica</h2>
    <p>
      Uma data rende muitas colunas. No pandas, o ano, o mês, o dia do mês, o dia da semana e a hora saem de
      <code>.dt.year</code>, <code>.dt.month</code>, <code>.dt.day</code>, <code>.dt.dayofweek</code> e <code>.dt.hour</code>.
      Com um pouco mais de trabalho vêm "é fim de semana?", "é feriado?" e "quantos dias desde a última compra?".
    </p>
    <p>
      Hora, dia da semana e mês são <strong>cíclicos</strong>: depois do último valor vem o primeiro. Para o modelo enxergar
      isso, faça como o relógio e ponha os valores num círculo. Cada valor vira um ângulo, e o ângulo vira duas colunas:
    </p>
    <div class="formula">
      seno = sen(2π × valor ÷ período)<br>cosseno = cos(2π × valor ÷ período)<br>período: 24 (hora),<br>7 (dia da semana), 12 (mês)
    </div>
    <p>
      Às 23h, o ângulo é 23/24 da volta, ou 345°. O seno é −0,259 e o cosseno, +0,966. À 0h, o seno é 0 e o cosseno é 1. A
      distância entre os dois pontos é √(0,259² + 0,034²) = 0,26, a mesma de quaisquer duas horas vizinhas. Na escala crua, era
      23. Já o meio-dia fica do lado oposto, em (0; −1), à distância 2 de 0h.
    </p>
    ${figuraCiclo()}
    <p>
      Use sempre as duas colunas. O par compensa em modelos lineares, no k-NN e em redes neurais. As árvores precisam menos
      dele: com dois cortes, "hora acima de 22" e "hora abaixo de 5", elas isolam a madrugada sozinhas. No laboratório desta
      lição, escolha dois momentos e compare as duas distâncias.
    </p>

    <h2>Interações, razões e agregações</h2>
    <ul>
      <li>
        <strong>Razões</strong> põem coisas diferentes na mesma base. Uma dívida de R$ 10 mil pesa muito para quem ganha
        R$ 2 mil e pouco para quem ganha R$ 40 mil. Dívida ÷ renda diz isso numa coluna. Valor por item e taxa de devolução são
        da mesma família.
      </li>
      <li>
        <strong>Interações</strong> são produtos de colunas. Cada quilômetro atrasa mais quando chove, e só com a coluna
        distância × chuva um modelo linear consegue dizer que o efeito de uma depende da outra.
        <code>PolynomialFeatures(interaction_only=True)</code> cria todos os pares. As árvores acham interações sozinhas.
      </li>
      <li>
        <strong>Agregações</strong> resumem um grupo: o gasto médio do cliente, os pedidos dele nos últimos 30 dias, o desvio
        padrão do tempo de entrega da região. <code>df.groupby('cliente')['valor'].transform('mean')</code> devolve uma coluna
        do tamanho da tabela, com a média do cliente em cada pedido. Divida o valor por ela, e você sabe se este pedido é maior
        que o de costume.
      </li>
    </ul>
    <p class="destaque">
      ⚠️ Essa média inclui a própria linha e os pedidos que o cliente ainda vai fazer, e por isso vaza. Se os dados têm tempo,
      ordene por data e use só o passado: dentro de cada cliente, <code>expanding().mean()</code> dá a média até aquele pedido, e
      <code>shift(1)</code> a passa para o pedido seguinte. Uma janela móvel deslocada também serve.
      Se os dados não têm tempo, calcule as médias só no treino e guarde a tabela para aplicar ao teste.
    </p>

    <h2>Features no ponto do tempo</h2>
    <p>
      Boa parte das melhores features é o resumo de uma tabela de eventos: compras por cliente, visitas por usuário, chamados
      por contrato, leituras por sensor. A conta é fácil. O que derruba modelos em produção é <em>quando</em> ela é feita.
    </p>
    <p>
      No projeto guiado, um atacarejo quer saber, todo dia 1º, quem vai comprar de novo nos 30 dias seguintes. Cada linha de
      treino é uma <strong>foto</strong> de um cliente numa <strong>data de corte</strong>. As features usam só os eventos de
      antes do corte. O rótulo olha a janela que vem depois. É exatamente a situação do dia 1º em produção, e features assim
      estão <strong>no ponto do tempo</strong>.
    </p>
    <p>
      O resumo clássico é o RFM: recência (dias desde a última compra), frequência e valor. Medimos o modelo pela AUC, em que 0,5
      é chute e 1 é perfeito, com <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a>: as linhas se repartem em cinco
      folds, e cada fold serve uma vez de teste para um modelo treinado nos outros quatro.
    </p>
    <p>
      Com o RFM calculado até o corte de outubro, a AUC foi ${n3(rfm.validacao)}. Com a tabela inteira, que vai até dezembro,
      saltou para ${n3(vazado.validacao)}: as compras que o modelo devia prever estavam dentro das features. No mês seguinte, sem
      futuro para espiar, o modelo vazado entregou ${n3(vazado.novembro)}, abaixo dos ${n3(rfm.novembro)} do honesto. Repetimos a
      simulação com ${repeticoes.bases} bases, e ele perdeu em ${repeticoes.vazadoPerde}. Perde por pouco. O estrago maior é a
      promessa que não se cumpre.
    </p>
    ${figuraVazamento()}
    <p>
      A validação cruzada não tem como pegar esse erro. O vazamento está nas features, e todos os folds recebem as mesmas features
      vazadas. Quem mostra a verdade é um <strong>teste fora do tempo</strong>: treinar num corte e medir no seguinte, só com os
      dados que existiam naquele dia. Quatro hábitos protegem você:
    </p>
    <ul>
      <li>
        Escreva as features como uma função de (eventos, corte), cuja primeira linha descarta os eventos do corte em diante. No
        projeto, esse filtro fica fora da função de propósito, para você ver o que acontece sem ele.
      </li>
      <li>Use a mesma função no treino e em produção.</li>
      <li>
        Desconfie de recência zero ou negativa, de contagens que incluem o dia do corte e de colunas do cadastro que são
        sobrescritas, como status, saldo e última compra. Elas guardam o valor de hoje, e não o do corte.
      </li>
      <li>Além da validação cruzada, avalie sempre num corte posterior ao do treino.</li>
    </ul>

    <h2>Comparar com o próprio histórico</h2>
    <p>
      Dez dias sem comprar é rotina para quem compra uma vez por mês. Para quem compra toda semana, é um alarme. As
      <strong>features relativas</strong> comparam cada cliente, ou cada máquina, consigo mesmo:
    </p>
    <ul>
      <li>
        <strong>Tendência:</strong> as compras dos últimos 30 dias ÷ a média mensal dos últimos 90. Some 0,5 em cima e embaixo,
        para nunca dividir por zero. Quem fez 9 compras em 90 dias, só 1 delas no último mês, tem 1,5 ÷ 3,5 = ${n2(1.5 / 3.5)}:
        está esfriando.
      </li>
      <li>
        <strong>Atraso relativo:</strong> a recência ÷ o intervalo médio entre as compras. Os mesmos dez dias dão
        ${n2(10 / 30)} para o cliente mensal e ${n2(10 / 7)} para o semanal.
      </li>
      <li>
        <strong>Desvio do habitual:</strong> o valor deste pedido ÷ o valor médio do cliente, ou a leitura de hoje ÷ a média dos
        últimos 7 dias do mesmo sensor.
      </li>
    </ul>
    <p>
      Elas têm outra virtude: não mudam de sentido com o calendário. Comprar metade do habitual quer dizer o mesmo em julho e em
      novembro. "Doze compras no ano" é muito em março e pouco em dezembro.
    </p>
    <p>
      No projeto, a tendência, o atraso relativo e as contagens de 30 e 90 dias levaram a validação cruzada de
      ${n3(rfm.validacao)} a ${n3(relativas.validacao)}, e o mês seguinte de ${n3(rfm.novembro)} a ${n3(relativas.novembro)}. O
      ganho se repetiu em todas as ${repeticoes.bases} bases: em média, ${n3(repeticoes.ganhoNaValidacao)} na validação e
      ${n3(repeticoes.ganhoEmNovembro)} em novembro.
    </p>
    <p>
      De onde ele vem? Em novembro, o RFM com as duas razões chega a ${n3(relativas.soRazoes)}, e com as duas contagens, a
      ${n3(relativas.soContagens)}. O que faltava ao modelo era separar o recente do antigo: quem parou de comprar em junho
      ainda tem muitas compras no ano. As razões fazem essa separação, mas aqui as contagens simples renderam mais, em todas as
      ${repeticoes.bases} bases. Experimente as duas formas.
    </p>

    <h2>Várias fotos do passado</h2>
    <p>
      Um corte dá uma linha por cliente. Mas o mesmo histórico pode ser fotografado em julho, agosto, setembro e outubro, cada
      foto com as features e o rótulo do seu mês. No projeto, 3.000 clientes viram ${formatar(fotos.linhas, 0)} linhas.
    </p>
    <p>
      Quem aproveita são os modelos flexíveis. O <a href="#/ml/ensembles/teoria">boosting</a>, uma sequência de árvores, foi de
      ${n3(fotos.uma)} em novembro, com uma foto, a ${n3(fotos.quatro)}, com quatro. A regressão logística já tinha linhas de sobra
      e ficou onde estava: de ${n3(relativas.novembro)} a ${n3(fotos.logistica)}. No fim, os dois empatam.
    </p>
    <p>
      Nem todo o ganho do boosting vem das linhas. Acima de 10.000, o scikit-learn liga sozinho a parada antecipada, que
      interrompe o treino quando ele deixa de melhorar. Com ela ligada nos dois casos, a comparação fica em
      ${n3(fotos.umaComParada)} contra ${n3(fotos.quatro)}.
    </p>
    <p class="destaque">
      ⚠️ Na base empilhada, cada cliente aparece em 4 linhas parecidas, e um K-fold comum o poria dos dois lados. Valide por
      cliente, com <code>GroupKFold</code>, ou por corte: treine nas três primeiras fotos e valide na última.
    </p>

    <h2>Binning e log para assimetria</h2>
    <p>
      O <strong>binning</strong> troca um número por faixas: a idade vira 18 a 25, 26 a 40, 41 a 60 e mais de 60. Os limites podem
      ser seus (<code>pd.cut</code>) ou vir dos quantis (<code>pd.qcut</code>, <code>KBinsDiscretizer</code>). Com uma coluna por
      faixa, um modelo linear consegue dizer que o risco é alto nos jovens, cai e volta a subir. As faixas também amortecem os
      outliers. O preço: 26 e 40 anos viram a mesma coisa, 25 e 26 viram coisas diferentes, e cada limite pede uma justificativa.
    </p>
    <p>
      Valor de pedido, renda e número de visitas são assimétricos: muitos valores pequenos e uns poucos enormes. O
      <strong>logaritmo</strong> encolhe essa cauda. Use log(1 + x), o <code>np.log1p</code>, que aceita o zero.
    </p>
    ${tabela(
      ['Valor (R$)', 'ln(1 + valor)'],
      [10, 100, 1000, 100_000].map((valor) => [formatar(valor, 0), n2(Math.log1p(valor))]),
    )}
    <p>
      O valor cresceu 10.000 vezes, e o log só foi de 2,4 a 11,5. Cada multiplicação por 10 soma cerca de 2,3. É a escala certa
      quando o efeito é proporcional: passar de R$ 10 a R$ 20 pesa como passar de R$ 1.000 a R$ 2.000. O log ajuda os modelos
      lineares e o k-NN. Para as árvores tanto faz, porque elas só veem a ordem dos valores.
    </p>

    <h2>Categorias de alta cardinalidade</h2>
    <p>
      A cardinalidade de uma coluna é o número de valores distintos dela. O one-hot vai bem com 5 categorias. Com 5.000 CEPs ou
      40.000 produtos, cria milhares de colunas quase vazias. Há dois jeitos de ficar com uma coluna só:
    </p>
    <ul>
      <li>
        <strong>Codificação por frequência:</strong> cada categoria vira a sua contagem, ou a sua fração das linhas. Não usa o
        alvo, então não tem como vazá-lo. Em troca, duas categorias com a mesma frequência ficam iguais.
      </li>
      <li>
        <strong>Target encoding:</strong> cada categoria vira a média do alvo nela. A cidade vira a taxa de atraso da cidade. É
        poderoso, e perigoso por dois motivos.
      </li>
    </ul>
    <p>
      O primeiro são as <strong>categorias raras</strong>. Uma cidade com uma única entrega, que atrasou, teria 100% de atraso. A
      <strong>suavização</strong> mistura a média da categoria, que tem n linhas, com a média global, como se ela ganhasse m
      linhas típicas:
    </p>
    <div class="formula">enc = (n × média da categoria<br>+ m × média global) ÷ (n + m)</div>
    <p>
      Com média global 0,30 e m = 10, São Paulo (n = 400, média 0,28) continua em ${n2(suavizada(cidades.saoPaulo))}. Natal
      (n = 1, média 1,00) cai para ${n2(suavizada(cidades.natal))}. O gráfico está no exemplo resolvido, mais abaixo.
    </p>
    <p>
      O segundo é o <strong>vazamento</strong>. Se a média usa todas as linhas, o alvo de cada linha ajuda a calcular a feature
      dela mesma. O remédio é codificar <strong>fora do fold</strong>: reparta o treino em k folds (ou dobras) e codifique cada um
      com as médias dos outros k − 1. O teste e a produção usam as médias do treino inteiro.
    </p>
    <p>
      O <code>TargetEncoder</code> do scikit-learn (versão 1.3 ou mais nova) faz isso no <code>fit_transform</code>, com folds
      internos e suavização. Chamar <code>fit</code> e depois <code>transform</code> no treino não é a mesma coisa, e vaza. Ponha-o
      dentro do pipeline, que chama o método certo em cada hora.
    </p>
    ${figuraForaDoFold()}

    <h3>Target encoding é encolhimento</h3>
    <p>
      A suavização não é um truque. Antes de ver uma cidade, você espera dela uma taxa perto da global, μ. Escreva essa crença como
      uma <a href="#/estatistica/probabilidade-bayes/teoria">priori Beta</a> de média μ e peso m, e observe a taxa p̂ em n
      entregas. A média da posteriori é a mesma fórmula:
    </p>
    <div class="formula">enc = (n × p̂ + m × μ) ÷ (n + m)<br>= w × p̂ + (1 − w) × μ<br>w = n ÷ (n + m)</div>
    <p>
      O w diz quanto confiar nos dados da própria categoria: metade, quando n = m. O m diz quantas linhas a crença inicial vale. O
      melhor m é a variância dentro das categorias dividida pela variância entre elas. Se as cidades quase não diferem, m é grande,
      e todas vão para perto da média global. A ideia está no artigo de Micci-Barreca, de 2001. Em 2022, Pargent e colegas
      compararam várias codificações, e a versão regularizada, fora do fold, saiu na frente.
    </p>
    <p>
      O padrão do scikit-learn, <code>smooth='auto'</code>, usa uma razão parecida, mas divide pela variância total do alvo e
      suaviza pouco. Uma categoria de uma linha só não tem variância interna, e não encolhe nada: Natal ficaria com 1,00. Se há
      muitas categorias raras, experimente também um m fixo, como <code>smooth=10</code>.
    </p>
    <p>
      E qual é o tamanho do vazamento? Simulamos 4.000 linhas, 1.000 categorias e um rótulo tirado no cara ou coroa. Não há nada a
      prever. Mesmo assim, a média da categoria calculada com todas as linhas deu AUC ${n3(puroRuido.ingenua)}. O
      <code>TargetEncoder</code> deu ${n3(puroRuido.foraDoFold)}. No projeto, a cidade tem 300 bairros,
      ${medidas.bairrosComClientes} deles com clientes. A média ingênua do bairro levou a validação cruzada de
      ${n3(relativas.validacao)} a ${n3(ingenuo.validacao)} e derrubou o mês seguinte de ${n3(relativas.novembro)} para
      ${n3(ingenuo.novembro)}.
    </p>
    <p>
      Codificar direito não garante ganho. No projeto, com a regularização padrão, o one-hot dos bairros piorou a AUC, de
      ${n3(relativas.validacao)} para ${n3(bairro.oneHot)}. Com uma mais forte (<code>C=0.03</code>), empatou. O
      <code>TargetEncoder</code> também empatou, com ${n3(bairro.targetEncoder)}. O bairro tem um efeito real na simulação: num
      modelo só com o cadastro, ele leva a AUC de ${n3(cadastro.validacao)} a ${n3(cadastro.comBairro)}. Mas age pela frequência de
      compra, que o histórico já mede. Uma categoria só acrescenta o que as outras features ainda não sabem.
    </p>

    <h2>Texto simples</h2>
    <p>
      Uma coluna de texto livre, como o motivo de uma reclamação, pode virar contagens: uma coluna por palavra, com o número de
      vezes que ela aparece. É o <strong>saco de palavras</strong> (<em>bag of words</em>), feito pelo
      <code>CountVectorizer</code>. O <strong>TF-IDF</strong> dá um peso a cada contagem. A palavra que está em todo documento
      conta pouco, e a rara, que distingue um documento dos outros, conta mais:
    </p>
    <div class="formula">tf-idf = tf × idf<br>idf = ln(N ÷ df)</div>
    <p>
      O tf é a contagem da palavra no documento, N é o número de documentos, e df, em quantos deles ela aparece. Em N = 4
      reclamações, "pedido" está nas 4 e tem idf = ln(4/4) = 0. "Estorno" está em 1 e tem ln 4 = ${n2(Math.log(4))}. O
      <code>TfidfVectorizer</code> usa uma versão suavizada, ln((1 + N) ÷ (1 + df)) + 1, que nunca chega a zero.
    </p>
    <p>
      TF-IDF com um modelo linear é um baseline simples e forte para classificar textos. Ele não entende sinônimos nem contexto:
      "estorno" e "reembolso" são duas colunas sem parentesco. Isso fica para a lição de
      <a href="#/ia-generativa/embeddings/teoria">embeddings</a>.
    </p>

    <h2>Seleção de features</h2>
    <p>
      Sem as colunas inúteis, o modelo fica mais rápido, mais fácil de explicar e menos sujeito a overfitting. Há três famílias de
      métodos:
    </p>
    <ul>
      <li>
        <strong>Filtro:</strong> avalia cada feature sem treinar o modelo final. Saem as de variância zero
        (<code>VarianceThreshold</code>), uma de cada par com correlação absoluta acima de 0,9 e as que têm relação fraca com o
        alvo. Essa relação se mede pela correlação ou pela informação mútua (<code>mutual_info_classif</code>), que pega também
        relações curvas. É rápido, mas cego a interações: duas colunas que só servem juntas são descartadas.
      </li>
      <li>
        <strong>Wrapper:</strong> treina o modelo com vários subconjuntos. O <code>RFE</code> treina, tira a feature mais fraca
        e repete até sobrarem k. O <code>RFECV</code> escolhe esse k por validação cruzada. É mais caro. Pode acertar mais que o
        filtro; com poucas linhas e muitas colunas, pode escolher pior.
      </li>
      <li>
        <strong>Embutida:</strong> a seleção acontece durante o treino. O Lasso é uma regressão linear que minimiza
        Σ(y − ŷ)² + α × Σ|wⱼ|. O segundo termo, a penalidade L1, leva os pesos fracos exatamente a zero, e o
        <code>SelectFromModel</code> fica com as outras colunas. As árvores dão <code>feature_importances_</code>, mas essa
        importância, medida pela impureza, favorece colunas com muitos valores distintos, como um id. Prefira a importância por
        permutação: embaralhe uma coluna na validação e veja quanto a nota cai.
      </li>
    </ul>
    <p class="destaque">
      ⚠️ A seleção aprende com o alvo, e por isso faz parte do treino. Se você escolhe as k melhores colunas nos dados todos e só
      depois faz a validação cruzada, os folds de teste já votaram nas features, e a nota sai inflada. Com muitas colunas e poucas
      linhas, o exagero é enorme: no exercício "A nota inflada" (<code>fe-05</code>), puro ruído chega a cerca de 0,7 de acurácia. A
      seleção vai dentro do pipeline, refeita em cada fold.
    </p>
    ${figuraSelecao()}
    <p>
      <strong>A correlação só vê retas.</strong> Pense num forno que estraga a peça quando está frio demais ou quente demais. O
      efeito tem forma de U, e uma metade cancela a outra. Simulamos 3.000 linhas com uma feature assim, e a correlação dela com o
      alvo foi ${n3(dependencias.emU.correlacao)}. A <strong>informação mútua</strong> mede quanto conhecer a feature reduz a
      incerteza sobre o alvo, e só é zero se os dois são independentes. Ela deu ${n3(dependencias.emU.informacao)}, a maior das três
      features.
    </p>
    ${figuraInformacao()}
    <p>
      <strong>Usar não é precisar.</strong> A importância mede quanto o modelo usa uma feature. A <strong>ablação</strong> mede quanto
      se perde sem ela: tire a feature, treine de novo e compare. No projeto, tirar o grupo da frequência (frequência, compras em 30
      e 90 dias e tendência) custou ${n3(queda.frequencia)} de AUC no mês seguinte. Tirar o da recência custou só
      ${formatar(queda.recencia, 4)}, porque as compras recentes contam quase a mesma história. Features correlacionadas repartem a
      importância e cobrem a falta uma da outra. Só a ablação por grupos mostra o que pode sair. A importância por permutação está em
      <a href="#/ml/explicabilidade/teoria">Explicabilidade</a>.
    </p>
    <p>
      <strong>A seleção é instável.</strong> Entre duas features muito correlacionadas, o Lasso tende a ficar com uma e zerar a outra.
      Qual das duas fica pode mudar com meia dúzia de linhas. Antes de anunciar que uma coluna não importa, repita a seleção em várias
      amostras bootstrap (sorteios das linhas, com reposição) e conte quantas vezes cada feature sobrevive. É a ideia da
      <em>stability selection</em>.
    </p>

    <h2>Qual técnica usar, por perguntas</h2>
    ${tabela(
      ['Pergunte', 'Se sim', 'Se não'],
      [
        [
          '1. Há eventos antes de uma data de previsão?',
          'Features no ponto do tempo, com uma função de (eventos, corte) e um teste fora do tempo.',
          'Vá para a 2.',
        ],
        [
          '2. O mesmo número quer dizer coisas diferentes para cada cliente ou máquina?',
          'Compare com o próprio histórico: razões, tendências, desvios.',
          'Vá para a 3.',
        ],
        [
          '3. Alguma categoria tem centenas de valores?',
          'Frequência ou <code>TargetEncoder</code>, dentro do pipeline. One-hot, só depois de agrupar os valores raros.',
          'One-hot ou ordinal.',
        ],
        [
          '4. O modelo é linear, e um efeito pode ser curvo ou depender de outra coluna?',
          'Log, binning, splines (curvas suaves por pedaços) ou interações.',
          'As árvores já acham curvas e interações.',
        ],
        [
          '5. Há muitas features para poucas linhas, ou é preciso explicar o modelo?',
          'Seleção dentro da validação, ablação por grupos e um teste de estabilidade.',
          'Fique com as que fazem sentido.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>Sempre que houver datas, categorias com muitos valores, texto ou colunas que só fazem sentido juntas.</li>
      <li>Quando um modelo simples, linear ou k-NN, está limitado pela forma dos dados, e não pelo algoritmo.</li>
      <li>A seleção, quando há centenas de colunas e poucas linhas, ou quando a explicação e o custo importam.</li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Costuma render mais do que trocar de algoritmo.</li>
          <li>Leva para o modelo o que se sabe do negócio.</li>
          <li>Com boas features, um modelo simples compete e continua explicável.</li>
          <li>A seleção corta custo, ruído e overfitting.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>É trabalho manual, e pede conhecimento do assunto.</li>
          <li>Target encoding e agregações vazam com facilidade.</li>
          <li>Selecionar fora da validação infla a nota.</li>
          <li>Features demais viram <a href="#/mlops/divida-tecnica/teoria">dívida técnica</a>: todas têm de existir também em produção.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Um pedido foi feito em 14/03/2026, às 20h. Custou R$ 240 e tem 3 itens. Nos pedidos anteriores, o cliente gastou em média
      R$ 180. Vamos criar as features para prever se a entrega atrasa.
    </p>
    <div class="formula">
      hora_sen = sen(2π × hora ÷ 24)<br>hora_cos = cos(2π × hora ÷ 24)<br>valor_por_item = valor ÷ itens<br>razão_cliente = valor ÷
      média do cliente<br>log_valor = ln(1 + valor)
    </div>
    ${tabela(
      ['Feature', 'Conta', 'Valor'],
      [
        ['<code>dia_semana</code>', '14/03/2026 foi um sábado (segunda = 0)', '5'],
        ['<code>fim_semana</code>', 'dia da semana ≥ 5', '1'],
        ['<code>mês</code>', 'março', '3'],
        ['<code>hora_sen</code>', '20/24 da volta: sen 300°', '−0,866'],
        ['<code>hora_cos</code>', 'cos 300°', '0,500'],
        ['<code>mês_sen</code> e <code>mês_cos</code>', '3/12 da volta: sen 90° e cos 90°', '1,000 e 0,000'],
        ['<code>valor_por_item</code>', '240 ÷ 3', 'R$ 80'],
        ['<code>razão_cliente</code>', '240 ÷ 180: 33% acima do habitual', n3(240 / 180)],
        ['<code>log_valor</code>', 'ln 241', n3(Math.log1p(240))],
      ],
    )}
    <p>
      Falta a cidade, Recife. No treino há n = 5 entregas de lá, e 4 atrasaram: média 0,80. Com média global 0,30 e m = 10, o target
      encoding é (5 × 0,80 + 10 × 0,30) ÷ 15 = 7 ÷ 15 = ${n3(suavizada(cidades.recife))}. A média bruta afirmava demais para quem só
      viu 5 entregas.
    </p>
    ${figuraSuavizacao()}
    <p>
      São Paulo e Curitiba têm dados para sustentar as próprias médias e quase não se movem. Recife continua a pior das quatro, sem o
      exagero, e Natal vira quase uma cidade comum. Quanto à hora, volte ao círculo da seção de datas: 20h é o ponto (−0,87; 0,50),
      entre 18h e 22h.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      Tudo o que aprende com os dados (escala, codificações, vocabulário, seleção) vai num <code>ColumnTransformer</code> e num
      <code>Pipeline</code>. Assim, cada passo é ajustado só na parte de treino de cada fold. No exemplo, <code>df</code> é uma tabela
      de pedidos, e o alvo é a coluna <code>atrasou</code>. Os folds são embaralhados; antes de pôr o modelo em produção, faça
      também o teste fora do tempo.
    </p>
    ${codigo(py`
      import numpy as np
      import pandas as pd
      from sklearn.compose import ColumnTransformer
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.feature_selection import (
          RFE, SelectFromModel, SelectKBest, VarianceThreshold, mutual_info_classif)
      from sklearn.feature_extraction.text import TfidfVectorizer
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import StratifiedKFold, cross_val_score
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import OneHotEncoder, StandardScaler, TargetEncoder

      # Datas
      df['data'] = pd.to_datetime(df['data'])
      df['dia_semana'] = df['data'].dt.dayofweek  # segunda = 0
      df['fim_semana'] = (df['dia_semana'] >= 5).astype(int)
      df['hora_sen'] = np.sin(2 * np.pi * df['data'].dt.hour / 24)
      df['hora_cos'] = np.cos(2 * np.pi * df['data'].dt.hour / 24)

      # Razões e log
      df['valor_por_item'] = df['valor'] / df['itens']
      df['log_valor'] = np.log1p(df['valor'])
      # Só os pedidos anteriores: transform('mean') vazaria o futuro
      df = df.sort_values('data')
      habitual = df.groupby('cliente')['valor'].transform(
          lambda v: v.expanding().mean().shift(1))
      df['razao_cliente'] = (df['valor'] / habitual).fillna(1)  # 1 no primeiro pedido

      # Faixas e frequência
      df['faixa_idade'] = pd.cut(df['idade'], [0, 25, 40, 60, 120],
                                 labels=['ate25', '26a40', '41a60', '60mais'])
      # Uma alternativa ao TargetEncoder. Se for usá-la, conte só no treino
      df['cidade_freq'] = df['cidade'].map(df['cidade'].value_counts(normalize=True))

      numericas = ['hora_sen', 'hora_cos', 'valor_por_item', 'log_valor', 'razao_cliente']
      preparo = ColumnTransformer([
          ('num', StandardScaler(), numericas),
          ('faixa', OneHotEncoder(handle_unknown='ignore'), ['faixa_idade']),
          ('cidade', TargetEncoder(smooth='auto'), ['cidade']),
          ('texto', TfidfVectorizer(max_features=200), 'motivo'),  # um nome, não uma lista
      ], sparse_threshold=0)

      modelo = Pipeline([
          ('preparo', preparo),
          ('constantes', VarianceThreshold(0.0)),
          ('selecao', SelectKBest(mutual_info_classif, k=20)),
          ('classificador', LogisticRegression(max_iter=1000)),
      ])
      X, y = df.drop(columns='atrasou'), df['atrasou']
      cv = StratifiedKFold(5, shuffle=True, random_state=0)
      print(cross_val_score(modelo, X, y, cv=cv, scoring='roc_auc').mean())

      # Outras seleções, no mesmo lugar do pipeline
      for selecao in [
          RFE(LogisticRegression(max_iter=1000), n_features_to_select=10),
          # Desde o scikit-learn 1.8, l1_ratio=1 no lugar de penalty='l1'
          SelectFromModel(LogisticRegression(penalty='l1', solver='liblinear', C=0.1)),
          SelectFromModel(RandomForestClassifier(random_state=0)),  # feature_importances_
      ]:
          modelo.set_params(selecao=selecao)
          print(cross_val_score(modelo, X, y, cv=cv, scoring='roc_auc').mean())
    `)}
    <p>
      O <code>sparse_threshold=0</code> não é enfeite. Com o TF-IDF, a saída do preparo tende a ser uma matriz esparsa, e nela o
      <code>mutual_info_classif</code> trata toda coluna como discreta. Numa coluna contínua, cada valor vira uma categoria que
      "prevê" a sua linha, e até ruído vai para o topo da lista.
    </p>
    <p class="destaque">
      ✅ Faça esta pergunta a cada feature nova: ela estaria disponível, com este valor, no instante em que o modelo tem de prever?
      Se a resposta depende do futuro ou do próprio alvo, é vazamento. Vale para o <code>motivo</code> do exemplo: um texto escrito
      ao fazer o pedido serve; a reclamação escrita depois da entrega, não.
    </p>

    <h2>Para ir além</h2>
    <p>Os livros e os artigos estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Codificação de categorias:</strong> o capítulo 5 de Kuhn e Johnson trata de categorias raras, de categorias novas e
        de hashing. O target encoding está em Micci-Barreca (2001) e na comparação de Pargent e colegas (2022).
      </li>
      <li>
        <strong>Interações e expansões de base:</strong> os capítulos 6 e 7 de Kuhn e Johnson mostram os splines e como procurar
        interações sem testar todos os pares.
      </li>
      <li>
        <strong>Seleção, e o jeito certo de validá-la:</strong> os capítulos 10 e 11 do mesmo livro, e o guia de seleção do
        scikit-learn.
      </li>
      <li>
        <strong>Vazamento:</strong> Kaufman e colegas (2012) contam casos reais de competições e mostram como separar, já na coleta,
        o que se sabe antes e depois de prever.
      </li>
      <li>
        <strong>Um projeto de ponta a ponta:</strong> o último capítulo de Zheng e Casari monta um recomendador de artigos
        científicos, melhorando as features a cada rodada.
      </li>
    </ul>
  `;
}
