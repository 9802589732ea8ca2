/*
 * Builds the Portuguese theory page of a lesson on anomaly detection and returns it as one HTML
 * string. Control runs straight down: a few named results are pulled from the guided project's
 * measurements and from the seed repetitions, then a single template mixes them with fixed prose,
 * tables, figures and a Python sample. Numbers that come from experiments are interpolated and
 * formatted at the point of use, while textbook arithmetic is typed into the text by hand. The
 * sentences around the interpolated values state conclusions about them, so data and wording have
 * to change together.
 */
import { formatar, n2, n3, porcento } from '../../../src/formato';
import { codigo, forte, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/deteccao-anomalias';
import { cortesPerdidos, FORNO, repeticoes } from './dados';
import {
  DETECTORES,
  exemploDoLof,
  figuraDetectores,
  figuraForno,
  figuraIsolamento,
  figuraLof,
  figuraMahalanobis,
  figuraReconstrucao,
  figuraRotulos,
  prevalencia,
} from './figuras';

/**
 * Takes no input and keeps nothing between calls; the text depends only on the imported data and
 * figure helpers. The comparison table is driven by DETECTORES: each entry's id is looked up in
 * ap, so an id added there needs a matching ap entry with geral, pico, contexto and correlacao, or
 * destructuring undefined throws and no page is produced. Only the row whose id is 'mcd' gets
 * emphasis, and only in the Geral and Relação cells, which are the two scores the later MCD
 * section quotes again.
 */
export function teoria(): string {
  // These values come from the guided project, and the prose fixes how they must relate. The text
  // says the score rises from ap.maha to ap.mcd, then falls to combinacao.dois and again to
  // combinacao.tres, so new measurements that reverse an order make a sentence false without any
  // error. The segundoDia figures also hang together: precision is (alarmes − falsos) ÷ alarmes,
  // so 350 alarms with 7 false ones would need 343 ÷ 350 = 0.98. The entries of acerto and
  // culpaDaCarga are shown through porcento, whereas scores go through n2 or n3.
  const { leituras, ap, combinacao, segundoDia, topo, acerto, culpaDaCarga } = medidas;
  // Results of repeating the project over several seeds, kept apart from medidas because the text
  // presents them as averages and not as one run. quantas is quoted in three separate sections, so
  // all of those claims must rest on the same number of seeds. In lof, the 30 and 300 in the key
  // names are also typed in the prose as neighbour counts, so changing an experiment's setting
  // means editing both. The combination paragraph says parelhos.juntos beat regime and maha in
  // every seed, which is stronger than the averages alone can show.
  const { quantas, floresta, lof, parelhos, comRotulos } = repeticoes;
  // The key names carry totals while the prose gives increments: two informative columns plus 28
  // others make com30, and two variables plus eight more make com10. noTopo counts how many of 10
  // planted anomalies reach the 10 highest scores. Its com30 value is an average, hence formatar
  // with one decimal, while com2Colunas is inserted as it stands. The two lugar values are also
  // inserted unformatted, directly before the ordinal sign, so they need to read as whole
  // positions; something like 3.5 would print as a broken ordinal.
  const { noTopo, lugar } = cortesPerdidos;
  // The two points of the LOF example, quoted right after figuraLof so that the text and the
  // drawing describe the same case. raio and lof are interpolated with no formatter, so they must
  // arrive ready to display. The argument needs p.raio to be smaller than q.raio, since the text
  // says one distance cutoff would flag q before p, and needs p.lof to be the larger of the two,
  // since LOF is offered as the method that reverses that order. The prose also fixes the
  // neighbour as the fifth, so the example has to use k = 5.
  const { p, q } = exemploDoLof();
  // The AP a randomly ordered queue would give for one anomaly type, which equals that type's
  // prevalence. The denominator holds only this type plus the normal readings, because each
  // per-type column leaves the other types out; dividing by the whole day's readings would give a
  // baseline for a different comparison. With 100 anomalies and 5,600 normal readings it is 100 ÷
  // 5,700, about 0.0175 before formatting. The ratio grows with the count, and the text prints
  // contexto as the low end and pico as the high end, so correlacao must have a count between
  // them.
  const acaso = (anomalias: number) => n3(anomalias / (anomalias + leituras.normal));

  // Substitutions run in reading order, so an exception in any figure or table stops the whole
  // page. The markup is literal, hence &gt; in the formulas. In the nested Python sample, f-string
  // braces stay plain text because no dollar sign precedes them; a dollar sign before a brace, or
  // a backtick, would be read as TypeScript. The solved example prints FORNO but its steps are
  // typed by hand: the sum 256 gives mean 25.6, and (60 − 25.6) ÷ 12.14 gives 2.83, under the
  // cutoff of 3. Changing FORNO means redoing that table and the paragraph after it.
  return html`
    <h2>O que é</h2>
    <p>
      Uma compra de R$ 40.000 numa conta que gasta R$ 300 por mês. Um motor 30 graus acima do normal. Um login de madrugada,
      vindo de um país em que o usuário nunca esteve. Cada um desses casos foge do padrão: é uma <strong>anomalia</strong>.
    </p>
    <p>
      Detectar anomalias tem dois passos. Primeiro, dar a cada ponto um <strong>escore</strong>, que mede quanto ele é
      estranho. Depois, escolher o <strong>limiar</strong> a partir do qual alguém vai olhar.
    </p>
    <p>
      Quase sempre isso se faz sem supervisão. As anomalias são raras, em geral de 0,1% a 2% dos casos. Mudam de forma: o
      golpe do mês que vem ainda não foi inventado. E quase nunca vêm rotuladas. Então o modelo aprende como é o normal e
      avisa do que não se parece com ele. Na <a href="#/ml/limpeza-dados/teoria">limpeza de dados</a>, o outlier era um
      estorvo. Aqui, ele é o que procuramos.
    </p>
    <p>Há três tipos:</p>
    <ul>
      <li><strong>Pontual:</strong> o valor é estranho por si só, como a compra de R$ 40.000.</li>
      <li>
        <strong>Contextual:</strong> o valor é comum, mas não ali. Em Porto Alegre, 30 °C é normal em janeiro e anômalo em
        julho. Andar a 120 km/h é normal na rodovia, não em frente a uma escola. Ponha o contexto como feature, ou compare
        cada caso dentro do grupo certo.
      </li>
      <li>
        <strong>Coletiva:</strong> cada valor é comum, e o conjunto não. São 40 compras de R$ 10 em três minutos, ou um
        eletrocardiograma que fica 10 segundos na linha de repouso. Crie features de janela, como o número de compras nos
        últimos minutos, ou use um modelo de sequências.
      </li>
    </ul>

    <h2>Intuição</h2>
    <p>
      Cada método é uma resposta à pergunta "o que é ser estranho?". Os três primeiros olham uma variável por vez. Os outros
      olham todas juntas.
    </p>

    <h3>Z-score e o problema da média e do desvio contaminados</h3>
    <p>A resposta mais conhecida: estranho é quem fica a muitos desvios padrão da média.</p>
    <div class="formula">z = (x − média) ÷ desvio padrão<br>marque se |z| &gt; 3</div>
    <p>
      O problema é que a média e o desvio são calculados com o outlier dentro. Ele puxa a média para perto de si, infla o
      desvio e, assim, diminui o próprio z. Há até um teto: com n valores, nenhum |z| passa de (n − 1) ÷ √n. Com n = 10, isso
      dá 9 ÷ 3,162 = 2,846. Numa amostra de dez, a regra nunca dispara, nem se um dos valores for um milhão.
    </p>
    <p>
      Com vários outliers, cada um ajuda a esconder os outros. É o <strong>mascaramento</strong>. No laboratório desta lição,
      baixe a quantidade de outliers para 1 e depois aumente-a: o z-score deixa de marcá-los.
    </p>

    <h3>Z-score robusto: mediana e MAD</h3>
    <p>
      Troque a média pela mediana. No lugar do desvio padrão, use o <strong>MAD</strong>, o desvio absoluto mediano: metade
      dos valores fica a no máximo essa distância da mediana.
    </p>
    <div class="formula">
      MAD = mediana(|xᵢ − mediana|)<br>z robusto =<br>0,6745 × (x − mediana) ÷ MAD<br>marque se |z robusto| &gt; 3,5
    </div>
    <p>
      Afaste um outlier até um milhão, e nem a mediana nem o MAD se mexem. Uma estatística que resiste assim aos extremos é chamada
      de <strong>robusta</strong>.
    </p>
    <p>
      O fator 0,6745 acerta a escala. Numa distribuição normal, MAD ≈ 0,6745 σ, e então MAD ÷ 0,6745 faz o papel do desvio
      padrão. Por isso o limiar 3,5, proposto por Iglewicz e Hoaglin em 1993, é comparável ao 3 do z clássico. Um cuidado: se
      mais da metade dos valores são iguais, o MAD é zero, e a fórmula não serve.
    </p>

    <h3>IQR e boxplot</h3>
    <p>
      O primeiro quartil, Q1, deixa 25% dos dados abaixo de si. O terceiro, Q3, deixa 75%. A distância entre eles é o
      intervalo interquartil, ou <strong>IQR</strong>, a caixa do boxplot. Dele saem duas cercas:
    </p>
    <div class="formula">
      IQR = Q3 − Q1<br>cerca inferior = Q1 − 1,5 × IQR<br>cerca superior = Q3 + 1,5 × IQR
    </div>
    <p>
      Quem fica fora das cercas é marcado. Para marcar só os casos extremos, use 3 × IQR. A regra é simples e não supõe uma
      distribuição normal, embora marque muita gente na cauda longa de uma variável como a renda. E continua olhando uma variável
      por vez.
    </p>

    <h3>Mahalanobis: quando as variáveis são correlacionadas</h3>
    <p>
      Há muita gente com 1,90 m, e muita gente com 55 kg. Raro é ter as duas coisas. A <strong>distância de
      Mahalanobis</strong>, D, mede quanto um ponto x se afasta do centro μ levando em conta a forma da nuvem. Essa forma está
      em Σ, a matriz de covariância:
    </p>
    <div class="formula">D² = (x − μ)ᵀ Σ⁻¹ (x − μ)</div>
    <p>
      Se as variáveis têm variância 1 e nenhuma correlação, Σ é a matriz identidade, e D² é a distância euclidiana ao
      quadrado. Os pontos à mesma distância formam círculos. Com correlação, formam elipses alinhadas com a nuvem: andar ao
      longo dela custa pouco, e sair dela custa muito.
    </p>
    ${figuraMahalanobis()}
    <p>
      Na figura, o centro é (0; 0), e Σ = [[1; 0,8]; [0,8; 1]]. A inversa é Σ⁻¹ = [[2,78; −2,22]; [−2,22; 2,78]], e a fórmula
      vira D² = 2,78 × (x₁² − 2 × 0,8 × x₁ × x₂ + x₂²). Os dois pontos estão à distância euclidiana 2,83 do centro:
    </p>
    <ul>
      <li>
        <strong>A = (2; 2):</strong> D² = 2,78 × (4 − 2 × 0,8 × 4 + 4) = 2,78 × 1,6 ≈ 4,44, e D = 2,11. Está dentro da nuvem.
      </li>
      <li>
        <strong>B = (2; −2):</strong> D² = 2,78 × (4 + 2 × 0,8 × 4 + 4) = 2,78 × 14,4 ≈ 40, e D = 6,32. É uma anomalia.
      </li>
    </ul>
    <p>
      Se as p variáveis têm, juntas, distribuição normal, D² se comporta como a soma de p z-scores independentes ao quadrado.
      Essa soma tem uma distribuição conhecida, a <strong>qui-quadrado</strong> com p graus de liberdade. Isso dá um
      limiar pronto: com p = 2, 99% dos pontos têm D² abaixo de 9,21. Mas a média e a covariância também são puxadas pelos
      outliers. O <code>EllipticEnvelope</code> do scikit-learn usa uma estimativa robusta delas, o MCD, que tem uma seção
      mais abaixo.
    </p>

    <h3>Isolation Forest: anomalias se isolam rápido</h3>
    <p>
      Sorteie uma variável. Sorteie um corte entre o menor e o maior valor dela. Fique com o lado em que está o seu ponto e
      repita com o que sobrou, até ele ficar sozinho. Um ponto afastado se isola em poucos cortes. Um ponto no meio da
      multidão precisa de muitos.
    </p>
    ${figuraIsolamento()}
    <p>
      Esses cortes formam uma árvore, e o número deles é o comprimento do caminho, h(x). O <strong>Isolation Forest</strong>
      sorteia centenas de árvores, tira a média E[h(x)] e a compara com c(n), o caminho médio numa árvore de n pontos:
    </p>
    <div class="formula">
      s(x, n) = 2<sup>−E[h(x)] ÷ c(n)</sup><br>c(n) = 2 × (ln(n − 1) + 0,5772)<br>− 2 × (n − 1) ÷ n
    </div>
    <p>Com n = 256, c = 2 × (5,541 + 0,577) − 2 × 255 ÷ 256 ≈ 10,245. Então:</p>
    <ul>
      <li>E[h] = 4 dá s = 0,763: suspeito.</li>
      <li>E[h] = 10,245 dá s = 0,5: um caminho típico.</li>
      <li>E[h] = 12 dá s = 0,444: bem normal.</li>
    </ul>
    <p>
      O método é rápido, porque cada árvore usa só 256 pontos sorteados. Não calcula distâncias e dispensa a padronização. Mas
      cada corte olha uma variável só, e daí vêm dois pontos fracos:
    </p>
    <ul>
      <li>
        <strong>Colunas que não dizem nada gastam os cortes.</strong> Pusemos 10 anomalias entre 1.000 pontos, muito afastadas
        em duas colunas. Sem outras colunas, elas tiveram os ${noTopo.com2Colunas} maiores escores. Com mais 28, só
        ${formatar(noTopo.com30, 1)} delas ficaram no topo, em média.
      </li>
      <li>
        <strong>Uma combinação estranha se perde entre muitas variáveis correlacionadas.</strong> Entre 500 pontos normais, o B
        de há pouco ficou em ${lugar.com2Variaveis}º lugar, na mediana de 20 sorteios. Com mais oito variáveis, em
        ${lugar.com10}º. Pela distância de Mahalanobis, foi sempre o primeiro.
      </li>
    </ul>

    <h3>LOF: densidade local</h3>
    <p>
      Uma casa a 500 metros da mais próxima é normal no campo e estranha na cidade. O <strong>LOF</strong> (<em>local outlier
      factor</em>) compara a densidade em volta de um ponto com a densidade em volta dos seus k vizinhos:
    </p>
    <div class="formula">LOF(p) =<br>densidade média dos vizinhos de p<br>÷ densidade de p</div>
    <p>
      A densidade local é o inverso da distância média até os vizinhos. Entra na conta a <em>distância de alcance</em>: a
      distância até o vizinho ou, se for maior, a distância dele até o seu próprio k-ésimo vizinho. Isso impede que dois
      pontos quase colados levem a densidade ao infinito.
    </p>
    <p>
      LOF perto de 1 quer dizer "tão apertado quanto os vizinhos": normal. Bem acima de 1, o ponto está num lugar muito mais
      vazio que o deles.
    </p>
    ${figuraLof()}
    <p>
      O ponto p está mais perto do seu 5º vizinho (${p.raio}) do que q está do dele (${q.raio}). Um limiar único nessa
      distância, que é o detector k-NN, marcaria q antes de p. O LOF dá ${p.lof} a p e ${q.lof} a q. Ele pede variáveis
      padronizadas e, no pior caso, compara todos os pares de pontos: custa O(n²).
    </p>

    <h3>One-Class SVM</h3>
    <p>
      O <strong>One-Class SVM</strong> desenha uma fronteira flexível em volta dos dados, com o kernel RBF, e marca o que cai
      fora. O parâmetro <code>nu</code> é um teto para a fração do treino que fica de fora, e um piso para a fração de
      vetores de suporte, os pontos que sustentam a fronteira.
    </p>
    <p>
      Ele é sensível à escala e ao <code>gamma</code>, que diz quanto a fronteira pode se curvar. E fica lento quando as
      linhas passam de alguns milhares. Costuma ser usado quando o treino só tem casos normais e a pergunta é se um caso novo
      se parece com eles. Isso se chama <strong>detecção de novidade</strong>.
    </p>

    <h3>Erro de reconstrução: PCA e autoencoder</h3>
    <p>
      Na lição anterior, o <a href="#/ml/pca/teoria">PCA</a> resumiu muitas variáveis em poucas componentes e depois as
      reconstruiu. O resumo só guarda o
      padrão. Um ponto que segue o padrão volta quase igual, e um que não segue volta diferente. A diferença é o escore, que
      lá se chamava SPE:
    </p>
    <div class="formula">x̂ = inverse_transform(transform(x))<br>erro(x) = Σⱼ (xⱼ − x̂ⱼ)²</div>
    ${figuraReconstrucao()}
    <p>
      Um <strong>autoencoder</strong> é a versão não linear: uma rede neural que comprime a entrada e tenta refazê-la. Nos dois
      casos, padronize antes e treine só com dados normais. O limiar sai dos erros do treino ou, melhor, dos de outros dados
      normais: o percentil 99, por exemplo.
    </p>

    <h3>Avaliar quando quase não há rótulos</h3>
    <ul>
      <li>
        <strong>A acurácia engana.</strong> Com 0,2% de fraudes, dizer "tudo normal" acerta 99,8%. Use a precisão@k, o recall@k
        e a <strong>precisão média</strong> (AP, ou PR-AUC), que <code>average_precision_score</code> calcula. Ela percorre a
        fila do maior escore para o menor e tira a média da precisão na posição de cada anomalia. A fila perfeita dá 1. Uma
        fila sorteada dá a prevalência, a fração de anomalias, e não 0,5.
      </li>
      <li>
        <strong>O k é quanto a equipe revisa por dia.</strong> Se há 8 anomalias no lote e 4 estão entre os 10 maiores
        escores, a precisão@10 é 4 ÷ 10 = 0,4, e o recall@10, 4 ÷ 8 = 0,5.
      </li>
      <li>
        <strong>Rótulos antigos têm viés.</strong> Só foi investigado o que alguém já achava suspeito. Um detector que descobre
        um golpe novo parece estar errando.
      </li>
      <li>
        <strong><code>contamination</code> só move o limiar.</strong> Esse parâmetro diz que fração dos pontos marcar. A ordem
        dada por <code>score_samples</code> continua a mesma. Ordene pelo escore e corte pela capacidade de revisão ou pelo
        custo dos erros.
      </li>
      <li>
        <strong>Mostre o topo da fila a um especialista.</strong> No começo, é a avaliação mais honesta que há. E cada caso
        revisado vira um rótulo.
      </li>
    </ul>

    <h2>Cada método enxerga um tipo de anomalia</h2>
    <p>
      Não existe detector universal. Dois grandes estudos, de Campos e colegas (2016) e de Han e colegas (2022), compararam
      métodos em dezenas de bases, e nenhum venceu sempre.
    </p>
    <p>
      O projeto guiado mostra isso em miniatura. Um compressor simulado tem cinco sensores e três regimes de carga: baixa,
      média e alta. Em ${porcento(prevalencia(), 1)} das 6.000 leituras de um dia, plantamos uma de três anomalias: um
      <strong>pico</strong> de vibração, uma temperatura fora de <strong>contexto</strong> (quente demais para a carga baixa)
      ou uma corrente que quebra a <strong>relação</strong> com a carga. A tabela dá a AP de cada detector:
    </p>
    ${tabela(
      ['Detector', 'Geral', 'Pico', 'Contexto', 'Relação'],
      DETECTORES.map(([id, nome]) => {
        const { geral, pico, contexto, correlacao } = ap[id];
        const realce = (valor: number) => (id === 'mcd' ? forte(n3(valor)) : n3(valor));
        return [nome, realce(geral), n3(pico), n3(contexto), realce(correlacao)];
      }),
    )}
    <p>
      Nas três últimas colunas, cada tipo é comparado só com as leituras normais. Uma ordem sorteada daria a prevalência dele,
      de ${acaso(leituras.contexto)} a ${acaso(leituras.pico)}.
    </p>
    ${figuraDetectores()}
    <ul>
      <li><strong>Um pico num sensor</strong> é o caso fácil. Qualquer critério robusto de uma variável o acha.</li>
      <li>
        <strong>Um valor fora de contexto</strong> pede a comparação dentro do grupo certo, ou o contexto como variável. A
        carga é um dos cinco sensores, e por isso a distância de Mahalanobis também achou esses casos.
      </li>
      <li>
        <strong>Uma relação quebrada</strong> só aparece com as variáveis juntas: Mahalanobis, PCA, autoencoder. O z por regime
        acha uma parte, porque o regime já diz mais ou menos qual é a carga.
      </li>
      <li>
        <strong>O Isolation Forest e o LOF</strong> supõem pouco sobre os dados, o que é bom quando não se conhece a estrutura
        deles. Em sensores bem-comportados, perdem para quem a aproveita.
      </li>
    </ul>
    <p>
      Por que esses dois foram tão mal? O Isolation Forest corta um eixo por vez, e a nuvem dos sensores é uma diagonal fina.
      Uma combinação estranha de valores comuns passa pelos cortes. Para conferir, repetimos o projeto com ${quantas} sementes
      e giramos os eixos com um PCA, sem descartar componente nenhuma. Na média, a AP geral subiu de
      ${n2(floresta.nosSensores)} para ${n2(floresta.nasComponentes)}.
    </p>
    <p>
      O LOF procura pontos mais isolados que os vizinhos, e estas anomalias têm companhia. São ${leituras.pico} picos
      parecidos, e o projeto usa 30 vizinhos: ${porcento(lof.vizinhosPicos)} dos vizinhos de um pico são outros picos. É o
      mascaramento de novo. Com 300 vizinhos, mais do que cabe num grupo de anomalias, a AP geral subiu de ${n2(lof.com30)}
      para ${n2(lof.com300)}. Mas só achamos esses dois consertos porque tínhamos o gabarito.
    </p>

    <h2>Mahalanobis robusto: o MCD</h2>
    <p>
      A distância clássica usa a média e a covariância de todos os pontos. As anomalias puxam o centro, esticam a elipse e se
      escondem dentro dela. É o mascaramento do z-score, em várias dimensões. Um único ponto, se estiver bem longe, leva a
      média para qualquer lugar. Diz-se que o <strong>ponto de ruptura</strong> dela, a fração de dados ruins que ela aguenta,
      é zero.
    </p>
    <p>
      O <strong>MCD</strong> (determinante mínimo da covariância) procura o miolo da nuvem. Entre todos os subconjuntos de h
      pontos, por padrão pouco mais da metade, ele quer aquele cuja covariância tem o menor determinante: o que cabe na menor
      elipse. O centro e a forma saem desse miolo. No fim, a conta é refeita com todos os pontos que ficaram perto dele, e as
      anomalias continuam de fora.
    </p>
    <p>
      Testar todos os subconjuntos seria impossível. O algoritmo FAST-MCD, de Rousseeuw e Van Driessen (1999), acha um muito
      bom em segundos. No scikit-learn, <code>MinCovDet</code> dá as distâncias, e <code>EllipticEnvelope</code> acrescenta um
      limiar. No compressor, o MCD levou a AP geral de ${n3(ap.maha.geral)} para ${n3(ap.mcd.geral)}. Nas relações quebradas,
      de ${n3(ap.maha.correlacao)} para ${n3(ap.mcd.correlacao)}.
    </p>
    <p>
      <strong>Um limiar estatístico.</strong> Com p = 5 sensores, o quantil 99,9% da qui-quadrado é
      D² = ${formatar(segundoDia.limiar, 1)}. Se as leituras sadias têm distribuição normal, só 0,1% delas passam disso:
      cerca de 6 das 5.600 de um dia. No dia seguinte do projeto, esse limiar deu ${segundoDia.alarmes} alarmes, ${segundoDia.falsos} deles
      falsos. A precisão foi ${n3(segundoDia.precisao)}, e o recall, ${n3(segundoDia.recall)}. Sensores de verdade costumam ter
      caudas mais pesadas que a normal, e então os alarmes falsos passam do prometido.
    </p>

    <h2>Combinar detectores nem sempre ajuda</h2>
    <p>
      Se cada detector vê uma coisa, por que não usar todos? Os escores têm escalas diferentes, então se troca cada um pelo
      seu <strong>posto</strong>, a posição na fila daquele detector, e se tira a média dos postos.
    </p>
    <p>
      No projeto, o MCD sozinho tem AP ${n3(ap.mcd.geral)}. Junto com o z por regime, cai para ${n3(combinacao.dois)}. Com o
      Isolation Forest também, cai para ${n3(combinacao.tres)}. A ordem foi a mesma nas ${quantas} sementes. A média dá ao
      detector fraco o mesmo voto que ao forte.
    </p>
    <p>
      Combine detectores que sejam bons sozinhos e vejam coisas diferentes. O z por regime e a distância clássica são
      parelhos: ${n3(parelhos.regime)} e ${n3(parelhos.maha)}, na média das sementes. Juntos, deram ${n3(parelhos.juntos)} e
      venceram os dois em todas. Se você tem alguns rótulos, meça a combinação antes de adotá-la.
    </p>

    <h2>O limiar: estatística ou capacidade</h2>
    <p>
      O limiar de 99,9% deu ${segundoDia.alarmes} alarmes num dia, e a equipe consegue revisar 100. Os 100 maiores escores
      tiveram <strong>precisão ${n2(topo.precisao)}</strong> e recall ${n3(topo.recall)}. Não dava para fazer melhor: havia
      ${segundoDia.anomalias} anomalias. Cada limiar responde a uma pergunta:
    </p>
    <ul>
      <li>
        <strong>O estatístico diz quanta coisa estranha existe.</strong> Aqui, muito mais do que a equipe consegue olhar. É
        sinal de que o equipamento ou o processo precisa de uma inspeção.
      </li>
      <li>
        <strong>O da capacidade diz o que olhar primeiro.</strong> Ordene pelo escore e entregue o topo. Para aumentar o
        recall, falta gente, e não um modelo melhor.
      </li>
    </ul>
    <p>
      Veja também do que o topo é feito. Dos 100 casos, ${topo.picos} eram picos de vibração. Quem só lê essa lista nunca fica
      sabendo do problema de temperatura.
    </p>

    <h2>Quando chegam alguns rótulos</h2>
    <p>
      Cada investigação concluída vira um rótulo. Já é hora de trocar o detector por um classificador? No projeto, um gradient
      boosting aprende com 40 anomalias confirmadas e 2.000 leituras normais, e é avaliado no dia seguinte.
    </p>
    ${figuraRotulos()}
    <p>
      Em vez de trocar um pelo outro, dê ao classificador o escore do detector como feature. Esse número resume a forma do
      normal.
    </p>
    <p>
      Nas ${quantas} sementes, este boosting sozinho perdeu sempre para o MCD. Com o escore, venceu em
      ${comRotulos.vitorias}, e por pouco: ${n3(comRotulos.juntos)} contra ${n3(comRotulos.mcd)}, na média. Experimente também outro
      classificador: com os mesmos rótulos e sem o escore, um <code>ExtraTreesClassifier</code> empatou com o MCD, em
      ${n3(comRotulos.arvores)}. Com mais rótulos, o problema vira uma classificação com
      <a href="#/ml/dados-desbalanceados">dados desbalanceados</a>.
    </p>

    <h2>Explicar o alerta</h2>
    <p>
      "D² = 87" não diz nada ao técnico. Ele quer saber que sensor olhar. No projeto sabemos qual foi alterado, e dá para pôr
      à prova duas explicações:
    </p>
    <ul>
      <li>
        <strong>O maior z robusto dentro do regime.</strong> Apontou o sensor certo em ${porcento(acerto.regime.pico)} dos
        picos, ${porcento(acerto.regime.contexto)} das temperaturas fora de contexto e ${porcento(acerto.regime.correlacao)}
        das relações quebradas.
      </li>
      <li>
        <strong>A maior contribuição para D².</strong> Com d = x − μ, a parte do sensor j é
        c<sub>j</sub> = d<sub>j</sub> × (Σ⁻¹ d)<sub>j</sub>. Acertou os picos e ${porcento(acerto.maha.correlacao)} das relações
        quebradas. Nas temperaturas fora de contexto, culpou a carga em ${porcento(culpaDaCarga)} dos casos, e a temperatura em
        só ${porcento(acerto.maha.contexto)}.
      </li>
    </ul>
    <p>
      A segunda conta não está errada. A anomalia é o par, carga baixa com temperatura alta, e a contribuição se divide entre
      os dois. A carga leva a parte maior porque está mais longe do centro da nuvem. Só que isso manda o técnico para o lugar
      errado. Use o escore multivariado para ordenar a fila. No alerta, mostre quanto cada sensor se afastou do normal daquele
      contexto: "68 °C, quando o normal na carga baixa é 57 °C".
    </p>

    <h2>Qual método usar, por perguntas</h2>
    ${tabela(
      ['Pergunta', 'Sim', 'Não'],
      [
        [
          '1. Dá para ver a anomalia olhando um sensor ou uma coluna só?',
          'Mediana e MAD, ou IQR, por coluna',
          'Vá para a 2',
        ],
        [
          '2. O normal depende de um contexto (regime, hora, loja, mês)?',
          'Compare dentro do grupo, ou ponha o contexto como variável',
          'Vá para a 3',
        ],
        [
          '3. São poucas variáveis numéricas, com relações quase lineares?',
          'Mahalanobis robusto (MCD), com o limiar da qui-quadrado',
          'Vá para a 4',
        ],
        [
          '4. São muitas variáveis, com relações fortes, talvez não lineares?',
          'Erro de reconstrução: PCA ou, nas não lineares, autoencoder',
          'Isolation Forest, se a anomalia aparece em várias variáveis; LOF, se ela é local',
        ],
        [
          '5. Escolhido o detector: já há dezenas de casos confirmados?',
          'Modelo supervisionado, com o escore do detector como feature',
          'Ordene pelo escore e entregue o topo da fila',
        ],
      ],
    )}

    <h2>Armadilhas</h2>
    <ul>
      <li>
        <strong>Treinar com as anomalias dentro.</strong> O modelo aprende que elas são normais. Limpe o treino ou use um método
        robusto.
      </li>
      <li>
        <strong>Não padronizar.</strong> No LOF e no One-Class SVM, a variável de números maiores decide a distância sozinha.
      </li>
      <li>
        <strong>Confundir raro com ruim.</strong> O escore diz "diferente", não "errado". O melhor cliente da loja também é uma
        anomalia.
      </li>
      <li>
        <strong>Esquecer que o normal muda.</strong> Chega o verão, uma peça é trocada, e tudo vira alarme. Essa mudança se
        chama <em>drift</em>. Acompanhe a taxa de alertas e ajuste o modelo de novo de tempos em tempos.
      </li>
      <li>
        <strong>Misturar categorias e números sem cuidado.</strong> Numerar as cidades de 1 a 50 inventa distâncias entre elas.
        E uma coluna one-hot rara, depois de padronizada, vira um valor extremo. O Isolation Forest tolera melhor a mistura,
        porque não depende da escala.
      </li>
    </ul>

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Fraude e segurança:</strong> comece com regras e um Isolation Forest. Passe a um modelo supervisionado quando
        houver casos confirmados em número suficiente.
      </li>
      <li>
        <strong>Sensores e manutenção preditiva:</strong> erro de reconstrução treinado em operação normal, mais limites
        robustos por sensor e por regime.
      </li>
      <li><strong>Qualidade de dados:</strong> z robusto e IQR, para achar erros de digitação.</li>
      <li>
        <strong>Para escolher depressa:</strong> com uma variável, mediana e MAD, ou IQR. Com poucas e correlacionadas,
        Mahalanobis. Com muitas, se a anomalia aparece em várias delas, Isolation Forest. Com grupos de densidades diferentes,
        LOF. Só com dados normais no treino, One-Class SVM ou reconstrução.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Funciona sem rótulos, que é o caso comum.</li>
          <li>Os critérios robustos são simples e fáceis de explicar.</li>
          <li>O Isolation Forest é rápido, mesmo em bases grandes.</li>
          <li>O escore põe em ordem a fila de revisão.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>É difícil de avaliar: quase não há gabarito.</li>
          <li>O limiar (<code>contamination</code>) é uma decisão de negócio, que o algoritmo não toma por você.</li>
          <li>Cada método enxerga um tipo de anomalia.</li>
          <li>Anômalo não quer dizer ruim, e o normal muda com o tempo.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Um forno desligado registrou dez temperaturas, em °C: ${FORNO.join(', ')}. O 60 é uma falha, talvez um sensor solto. Que
      critérios o encontram?
    </p>
    ${tabela(
      ['Passo', 'Conta', 'Resultado'],
      [
        ['1. Média e desvio padrão', '256 ÷ 10, e o desvio amostral (n − 1)', 'média 25,6; desvio 12,14'],
        ['2. z do 60', '(60 − 25,6) ÷ 12,14', `2,83, abaixo de 3: ${forte('escapa')}`],
        ['3. O teto do z', '(n − 1) ÷ √n = 9 ÷ 3,162', '2,846: com n = 10, nenhum z passa de 3'],
        [
          '4. Mediana e MAD',
          'A mediana é 22. Em ordem, os |x − 22| são 0, 0, 0, 1, 1, 1, 1, 2, 2, 38',
          'MAD = (1 + 1) ÷ 2 = 1',
        ],
        ['5. z robusto do 60', '0,6745 × (60 − 22) ÷ 1', `25,63: ${forte('marcado')}`],
        ['6. z robusto do 24', '0,6745 × (24 − 22) ÷ 1', '1,35: normal'],
        [
          '7. Cercas do IQR',
          'Q1 = 21, Q3 = 22,75 e IQR = 1,75. As cercas são 21 − 2,625 e 22,75 + 2,625',
          `de 18,375 a 25,375: o 60 é ${forte('marcado')}`,
        ],
        [
          '8. Sem a contaminação',
          'Sem o 60, a média é 21,78, e o desvio, 1,20',
          'z do 60 = 38,22 ÷ 1,20 ≈ 31,8',
        ],
      ],
    )}
    ${figuraForno()}
    <p>
      O z-score deixa passar justamente o ponto que devia pegar, porque o 60 inflou o desvio padrão de 1,20 para 12,14. A
      mediana e o MAD são os mesmos com ele e sem ele, e o IQR só foi de 1 para 1,75. Para detectar, use critérios robustos.
      Guarde a média e o desvio padrão para os dados já limpos.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      Todos os detectores abaixo vêm no scikit-learn e rodam aqui no curso. Os autoencoders pedem uma biblioteca de deep
      learning e ficam de fora: o PCA faz a reconstrução. Para o z robusto, basta a mediana do pandas.
    </p>
    ${codigo(py`
      import numpy as np
      from sklearn.covariance import EllipticEnvelope
      from sklearn.decomposition import PCA
      from sklearn.ensemble import IsolationForest
      from sklearn.metrics import average_precision_score
      from sklearn.neighbors import LocalOutlierFactor
      from sklearn.preprocessing import StandardScaler
      from sklearn.svm import OneClassSVM

      rng = np.random.RandomState(0)
      normais = rng.multivariate_normal([0, 0], [[1, 0.8], [0.8, 1]], 500)
      fraudes = rng.uniform(-6, 6, (10, 2))
      X = np.vstack([normais, fraudes])
      y = np.r_[np.zeros(500), np.ones(10)]  # os rótulos só servem para avaliar

      floresta = IsolationForest(n_estimators=200, contamination=0.02, random_state=0).fit(X)
      marca_if = floresta.predict(X)  # -1 é anomalia, 1 é normal
      escore_if = -floresta.score_samples(X)  # com o sinal trocado, maior é mais estranho

      lof = LocalOutlierFactor(n_neighbors=20, contamination=0.02)  # para dados novos, novelty=True
      marca_lof = lof.fit_predict(X)
      escore_lof = -lof.negative_outlier_factor_

      marca_mcd = EllipticEnvelope(contamination=0.02, random_state=0).fit_predict(X)

      Z = StandardScaler().fit_transform(X)
      marca_svm = OneClassSVM(kernel='rbf', gamma='scale', nu=0.02).fit_predict(Z)

      pca = PCA(n_components=1).fit(normais)  # na prática, um período sabidamente normal
      erro = ((X - pca.inverse_transform(pca.transform(X))) ** 2).sum(axis=1)

      print(f'AP do Isolation Forest: {average_precision_score(y, escore_if):.3f}')
      print(f'AP do erro do PCA: {average_precision_score(y, erro):.3f}')

      topo = np.argsort(-escore_if)[:10]
      print(f'precisão@10: {y[topo].mean():.2f} | recall@10: {y[topo].sum() / y.sum():.2f}')
    `)}
    <p class="destaque">
      💡 Primeiro ordene pelo escore: <code>score_samples</code>, <code>negative_outlier_factor_</code> ou o erro de
      reconstrução. Só depois escolha o limiar, pela capacidade de revisão ou pelo custo. O <code>predict</code>, com um
      <code>contamination</code> fixo, traz embutido um limiar que pode não ser o seu.
    </p>

    <h2>Para ir além</h2>
    <p>Os artigos estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Panorama e tipos de anomalia:</strong> a revisão de Chandola, Banerjee e Kumar (2009) e o livro <em>Outlier
        Analysis</em>, de Charu Aggarwal.
      </li>
      <li>
        <strong>Estimadores robustos:</strong> o artigo do FAST-MCD, de Rousseeuw e Van Driessen (1999), e <em>How to Detect and
        Handle Outliers</em>, de Iglewicz e Hoaglin (1993), de onde vem o limiar 3,5.
      </li>
      <li>
        <strong>Comparações honestas:</strong> Campos e colegas (2016) mostram quanto o resultado depende da base e dos
        parâmetros. Han e colegas (2022) comparam 30 métodos em 57 bases.
      </li>
      <li>
        <strong>No dia a dia de um projeto:</strong> o capítulo 9 de <em>Hands-On Machine Learning</em>, de Aurélien Géron,
        detecta anomalias com misturas de gaussianas e passa pelos outros algoritmos do scikit-learn.
      </li>
    </ul>
  `;
}
