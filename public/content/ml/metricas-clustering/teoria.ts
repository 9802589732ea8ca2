/*
 * Writes the whole theory page as one string of markup, mixing fixed prose with numbers measured
 * in the project. The values come from medidas, repeticoes and uniformes and are formatted at the
 * point where they enter the text. Lists with a value for each k are read through em, which turns
 * k into a position, and celula adds the bold type for the comparison table. The three figures are
 * built during the same call and placed between the paragraphs that discuss them.
 */
import { formatar, n2, n3, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/metricas-clustering';
import { repeticoes, uniformes } from './dados';
import { figuraAcaso, figuraIndices, figuraSilhueta } from './figuras';

/** O valor de k numa lista do projeto, que começa em k = 2. */
const em = (valores: readonly number[], k: number) => valores[k - 2]!;

/** O valor de k escrito, em negrito se for o melhor da lista. */
function celula(valores: readonly number[], k: number, casas: number, melhor = Math.max): string {
  // em reads position k − 2, so k = 2 is the first value and k = 5 the fourth. A k outside the
  // list would yield undefined, because the "!" there checks nothing when the code runs.
  const escrito = formatar(em(valores, k), casas);
  // Compares the raw values, not the written ones. With 0.4212 and 0.4208 both cells read the same
  // at 3 decimals, yet only the first is bold, while two exactly equal values would both be. The
  // best is sought in the whole list, which for the silhouette goes up to k = 7, although the
  // table stops at 5: a winner at 6 or 7 would leave the column without bold. Davies-Bouldin
  // passes Math.min because there the lowest value wins.
  return em(valores, k) === melhor(...valores) ? `<strong>${escrito}</strong>` : escrito;
}

/**
 * Takes no arguments and keeps nothing between calls, so each call assembles the page again from
 * the imported measurements, figures included. The text can be requested at any moment after the
 * modules have loaded.
 */
export function teoria(): string {
  // Two shapes live side by side here. silhueta, ch, db, ari, semGrupos and estabilidade are lists
  // that start at k = 2 and should be read through em. acaso is a list with one entry per number
  // of groups, so acaso[2] is its third row and not k = 2. piloto, explicada and luas are read by
  // field name. The figures take their numbers from the same medidas, which keeps prose and charts
  // in agreement.
  const { silhueta, ch, db, ari, semGrupos, estabilidade, acaso, piloto, explicada, luas } = medidas;
  // How far the silhouette of the lots rises above the one K-Means gets on uniform points with the
  // same k. It subtracts the raw values and leaves the rounding to the text, which prints the two
  // terms with 3 decimals and the difference with 2; hence the ≈ sign there. A result near zero
  // means the groups are no tighter than those cut out of structureless data.
  const excesso = (k: number) => em(silhueta, k) - em(semGrupos, k);

  // Only the numbers are interpolated; the conclusions around them are fixed and must be read
  // again if the measurements change, such as k = 3 winning the internal indices. One stability
  // sentence prints the value of k = 3 for both 2 and 3 groups, so the two must agree at 2
  // decimals. The hand-worked examples are tied to other places: the ARI one uses the sums 4, 6, 7
  // and 15 of question mc-q10, and point P uses the distances 2, 5 and 9 that figuraSilhueta
  // draws.
  return html`
    <h2>O que é</h2>
    <p>
      Um classificador tem gabarito: basta contar os acertos. Um agrupamento não tem. Peça cinco grupos ao K-Means, e ele entrega
      cinco, existam ou não. Como saber se o resultado presta? Há dois tipos de índice:
    </p>
    <ul>
      <li>
        <strong>Internos:</strong> usam só os dados e os rótulos encontrados. Medem a <strong>coesão</strong> (cada ponto perto do
        seu grupo) e a <strong>separação</strong> (longe dos outros grupos). São a silhueta, o Calinski-Harabasz e o
        Davies-Bouldin.
      </li>
      <li>
        <strong>Externos:</strong> comparam o agrupamento com rótulos verdadeiros, vindos de uma amostra piloto, que alguém rotulou
        à mão, ou de uma base de referência. São o índice de Rand ajustado (ARI), a informação mútua ajustada (AMI) e o índice de
        Fowlkes-Mallows (FMI).
      </li>
    </ul>

    <h2>Intuição</h2>
    <p>Cada índice faz uma pergunta diferente. Os três primeiros são internos, e os três últimos, externos:</p>
    ${tabela(
      ['Índice', 'Faixa', 'Melhor', 'Ideia'],
      [
        [
          'Silhueta',
          '−1 a 1',
          'maior, perto de 1',
          'Cada ponto está mais perto do seu grupo que do grupo vizinho?',
        ],
        [
          'Calinski-Harabasz (CH)',
          '0 a ∞',
          'maior',
          'A dispersão entre os grupos sobre a dispersão dentro deles, ajustada pelo número de grupos.',
        ],
        [
          'Davies-Bouldin (DB)',
          '0 a ∞',
          'menor',
          'Quanto cada grupo se confunde com o mais parecido com ele, em média.',
        ],
        [
          'ARI',
          'cerca de 0 a 1; pode ser negativo',
          '1',
          'A parte dos pares de pontos em que agrupamento e verdade concordam, descontado o acaso, que fica perto de 0.',
        ],
        [
          'AMI',
          'cerca de 0 a 1',
          '1',
          'A informação mútua, ou quanto saber o grupo ajuda a adivinhar a verdade, descontado o acaso.',
        ],
        ['FMI', '0 a 1', '1', 'A média geométrica da precisão e do recall, contados em pares de pontos.'],
      ],
    )}
    <ul>
      <li>
        <strong>Os índices externos ignoram os nomes dos grupos.</strong> Troque o rótulo 0 pelo 2, e nada muda: eles olham quem
        está junto de quem. Por isso não se usa acurácia aqui. Se a verdade é (0, 0, 1, 1) e o algoritmo responde (1, 1, 0, 0), o
        agrupamento é perfeito e a acurácia é zero.
      </li>
      <li>
        <strong>Os índices internos preferem grupos compactos e convexos</strong>, sem reentrâncias, como as bolas do K-Means. Um
        DBSCAN que acha duas meias-luas encaixadas pode ter silhueta pior que a de um K-Means que as corta ao meio. O índice mede
        uma ideia de bom grupo, e não a verdade.
      </li>
    </ul>

    <h2>Fórmula</h2>
    <p>
      A <strong>silhueta</strong> se calcula ponto a ponto. Para o ponto i, <em>a</em> é a distância média aos outros pontos do seu
      grupo, e <em>b</em>, a distância média aos pontos do grupo vizinho mais próximo:
    </p>
    <div class="formula">s(i) = (b − a) / max(a, b)</div>
    <p>Um ponto sozinho no seu grupo tem s = 0. A silhueta do agrupamento é a média de todos os pontos.</p>
    <p>
      O <strong>CH</strong> e o <strong>DB</strong> trabalham com os centroides, os pontos médios dos grupos. Com n pontos e k
      grupos:
    </p>
    <div class="formula">
      CH = [B / (k − 1)] / [W / (n − k)]<br>DB = (1/k) Σᵢ max<sub>j≠i</sub><br>[(sᵢ + sⱼ) / d(cᵢ, cⱼ)]
    </div>
    <p>
      W é a dispersão dentro dos grupos: a soma das distâncias ao quadrado de cada ponto ao seu centroide. B é a dispersão entre
      eles: a mesma soma, de cada centroide ao centro geral, com o peso do tamanho do grupo. No DB, sᵢ é a distância média dos
      pontos do grupo i ao centroide cᵢ. Dois grupos largos com centroides próximos dão uma razão alta, e cada grupo entra na média
      com a sua pior razão.
    </p>
    <p>
      O <strong>FMI</strong> e o <strong>ARI</strong> contam pares de pontos. Dos pares que o agrupamento juntou, quantos estão
      juntos na verdade? Essa é a precisão. Dos que estão juntos na verdade, quantos ele juntou? Esse é o recall.
    </p>
    <div class="formula">FMI = √(precisão × recall)<br>ARI = (RI − E[RI]) /<br>(max RI − E[RI])</div>
    <p>RI é o índice de Rand, e E[RI], o valor que ele teria por acaso. A próxima seção faz essa conta.</p>

    <h2>O ARI, conta por conta</h2>
    <p>
      Pegue dois pontos. Dois agrupamentos <em>concordam</em> sobre esse par se ambos o juntam ou se ambos o separam. O
      <strong>índice de Rand</strong> é a parte dos pares em que há acordo. O defeito dele é ser generoso: com muitos grupos, quase
      todo par fica separado nos dois, até num sorteio. O ARI, de Hubert e Arabie (1985), desconta o que o acaso daria.
    </p>
    <p>
      Não é preciso percorrer os pares. Monte a <strong>tabela de contingência</strong>: nᵢⱼ é quantos pontos estão no grupo i de um
      agrupamento e no grupo j do outro. As somas das linhas são aᵢ, as das colunas são bⱼ, e n é o total de pontos. Com m
      pontos formam-se C(m) = m(m − 1) ÷ 2 pares:
    </p>
    <div class="formula">
      ARI = [Σ C(nᵢⱼ) − E] ÷<br>[½ × (Σ C(aᵢ) + Σ C(bⱼ)) − E]<br>E = Σ C(aᵢ) × Σ C(bⱼ) ÷ C(n)
    </div>
    <p>
      São seis pontos. A verdade é u = (0, 0, 0, 1, 1, 1), e o agrupamento, v = (0, 0, 1, 1, 1, 1). Só o terceiro ponto está fora do
      lugar.
    </p>
    <ol>
      <li>
        <strong>A tabela</strong> tem as linhas (2, 1) e (0, 3). Dos três pontos com u = 0, dois têm v = 0 e um tem v = 1. Os três
        com u = 1 têm v = 1.
      </li>
      <li><strong>Pares juntos nos dois:</strong> C(2) + C(1) + C(0) + C(3) = 1 + 0 + 0 + 3 = 4.</li>
      <li>
        <strong>Pares juntos em cada um:</strong> as linhas somam (3, 3), e Σ C(a) = 3 + 3 = 6. As colunas somam (2, 4), e
        Σ C(b) = 1 + 6 = 7. Ao todo, há C(6) = 15 pares.
      </li>
      <li>
        <strong>O acaso:</strong> v junta 7 dos 15 pares. Se os escolhesse às cegas, dos 6 pares de u acertaria em média
        E = 6 × 7 ÷ 15 = 2,8. O máximo da fórmula é ½ × (6 + 7) = 6,5.
      </li>
      <li>ARI = (4 − 2,8) ÷ (6,5 − 2,8) = 1,2 ÷ 3,7 = <strong>0,324</strong>.</li>
    </ol>
    <p>
      Um ponto errado em seis custa caro, porque ele está em 5 dos 15 pares. Renomear os grupos só troca as colunas de lugar e não
      muda nenhuma soma. E dois agrupamentos sorteados dão ARI perto de zero, tenham quantos grupos tiverem.
    </p>

    <h2>Corrigido pelo acaso, ou não</h2>
    <p>
      Você vai encontrar em muitos trabalhos o <strong>NMI</strong>, a informação mútua normalizada. Ele vai de 0 a 1 e parece o
      AMI, mas não desconta o acaso. Quando os grupos são muitos e pequenos, dois pontos que caem juntos por sorte já contam como
      informação em comum.
    </p>
    <p>
      Sorteamos dois agrupamentos de 1.200 pontos, um sem olhar para o outro. Com ${acaso[2].grupos} grupos em cada um, o NMI foi de
      ${n3(acaso[2].nmi)}:
    </p>
    ${figuraAcaso()}
    <p>
      No NMI, quem faz mais grupos já sai na frente. Vinh, Epps e Bailey (2010) mostraram o efeito e propuseram o AMI,
      que subtrai a informação esperada num sorteio. Daí a regra: <strong>compare agrupamentos com o ARI ou o AMI</strong>. O NMI só
      serve quando os dois têm poucos grupos, de tamanhos parecidos. O FMI também não é corrigido: dois sorteios com 2 grupos já dão
      cerca de 0,5.
    </p>

    <h2>Os índices concordam, e a pergunta era outra</h2>
    <p>
      No projeto guiado, uma cooperativa quer agrupar 1.200 lotes de sementes de soja por comprimento, largura, massa e umidade. O
      motivo é que a variedade muda a taxa de germinação. Os dados são simulados, e por isso sabemos o que ela não sabe: há 4
      variedades. Duas delas, B e D, são quase iguais nas medidas e muito diferentes na germinação, 93% e 70%.
    </p>
    <p>
      Rodamos o K-Means com vários k. A estabilidade, que tem uma seção adiante, diz se os grupos se repetem quando a amostra muda.
    </p>
    ${tabela(
      [
        'k',
        'ARI contra a variedade',
        'Silhueta',
        'Calinski-Harabasz',
        'Davies-Bouldin',
        'Estabilidade (ARI entre subamostras)',
      ],
      [2, 3, 4, 5].map((k) => [
        String(k),
        celula(ari, k, 3),
        celula(silhueta, k, 3),
        celula(ch, k, 0),
        celula(db, k, 3, Math.min),
        n2(em(estabilidade, k)),
      ]),
    )}
    <p>
      Os três índices internos escolhem 3 grupos, e a estabilidade apoia a escolha. Sobre a forma dos dados, eles têm razão: há três
      nuvens, porque B e D se sobrepõem e formam uma só. Mas a cooperativa perguntou pela germinação, e essa nuvem mistura a melhor
      variedade com a pior.
    </p>
    ${figuraIndices()}
    <p>
      Repetimos tudo em ${repeticoes.bases} bases do mesmo gerador. Os três índices escolheram k = 3 em todas. O ARI preferiu k = 4 a
      k = 3 em ${repeticoes.quatroGanha}, com vantagem média de só ${n2(repeticoes.vantagem)}. É quase um empate: o quarto grupo corta
      a nuvem de B e D ao meio, e cada metade ainda tem lotes das duas. O AMI, que pesa esse corte de outro jeito,
      ficou com k = 3 em todas. Para desempatar, será preciso olhar a própria germinação.
    </p>

    <h2>Contra o acaso, sempre</h2>
    <p>
      Uma silhueta de 0,4 parece boa. Comparada com quê? Sorteamos pontos uniformes, sem grupo nenhum, na mesma faixa das quatro
      medidas. O K-Means os repartiu assim mesmo, e a silhueta ficou perto de 0,2 para todo k. São os pontos vazados da figura acima.
    </p>
    <p>
      O que conta é o <strong>excesso</strong> sobre essa referência. Em k = 3, ele é ${n3(em(silhueta, 3))} −
      ${n3(em(semGrupos, 3))} ≈ ${n2(excesso(3))}. Em k = 7, é praticamente zero: ${n3(em(silhueta, 7))} nos lotes e
      ${n3(em(semGrupos, 7))} nos pontos sorteados.
    </p>
    <p>
      Não decore o 0,2. Com k = 3 e só duas colunas uniformes, a silhueta média de 20 sorteios foi de ${n2(uniformes.duasColunas)}.
      Com dez colunas, de ${n2(uniformes.dezColunas)}. O mesmo 0,4 pode ser muito ou nada.
    </p>
    <p>
      É a ideia da estatística gap, da lição de <a href="#/ml/k-means">K-Means</a>, e da calibração contra o acaso, da lição de
      <a href="#/ml/dbscan">DBSCAN</a>. Ela vale para qualquer índice: antes de ler o número, calcule-o também em dados sem estrutura.
      Servem dados uniformes na mesma faixa. Embaralhar cada coluna em separado só serve se nenhuma, sozinha, já mostra os
      grupos.
    </p>

    <h2>Estabilidade: necessária, não suficiente</h2>
    <p>
      Um grupo de verdade reaparece quando os dados mudam um pouco. Para testar, sorteie duas subamostras, cada uma com 80% dos
      lotes, e ajuste um K-Means em cada uma. Rotule todos os lotes com os dois modelos e meça o ARI entre as duas respostas. Não é
      preciso conhecer nenhuma variedade.
    </p>
    <p>
      Na média de cinco repetições, o ARI foi de ${n2(em(estabilidade, 3))} com 2 e com 3 grupos, de ${n2(em(estabilidade, 4))} com 4
      e de ${n2(em(estabilidade, 5))} com 5. A queda é um bom alarme. Grupos que mudam a cada amostra não merecem nome, nem uma ação
      própria.
    </p>
    <p>
      Repare que a queda já começa em 4, o número certo de variedades. O quarto grupo sai do corte de uma nuvem só, e esse corte muda
      de lugar com a amostra. Não há um limiar que valha sempre, então compare os valores de k entre si. Nas ${repeticoes.bases} bases,
      a média foi de ${n2(repeticoes.estabilidade.k4)} com 4 grupos e de ${n2(repeticoes.estabilidade.k5)} com 5. Descartamos o 5. O 4
      segue no páreo, com uma fronteira incerta.
    </p>
    <p>
      Mas ser estável não é estar certo. Com k = 2, o agrupamento foi tão estável quanto com k = 3, e é o pior de todos contra a
      variedade: ARI de ${n3(em(ari, 2))}. Ele junta sempre as mesmas duas nuvens, e erra sempre do mesmo jeito.
    </p>
    <p>
      Ben-David, von Luxburg e Pál (2006) explicaram por quê. Com muitos dados, o algoritmo é estável sempre que uma divisão vence
      todas as outras no critério dele, mesmo com o k errado. A instabilidade aparece quando há empate, como em dados simétricos, e
      nada garante que um k errado produza um empate.
    </p>
    <p class="destaque">Use a estabilidade para <strong>descartar</strong> valores de k, e não para escolher um.</p>

    <h2>A amostra piloto e a utilidade</h2>
    <p>Quando há uma pergunta de negócio, duas avaliações pesam mais que qualquer índice interno:</p>
    <ul>
      <li>
        <strong>Uma amostra piloto rotulada.</strong> O laboratório identificou a variedade de 300 lotes. É um quarto do total, e já
        dá para comparar agrupamentos pelo ARI. O piloto deixou em último o K-Means de 3 grupos (${n3(piloto.kmeans3)}), atrás do de 4
        (${n3(piloto.kmeans4)}). Escolheu uma mistura de 4 gaussianas (${n3(piloto.gmm4)}), parente do K-Means que aceita grupos de
        formas diferentes. Ela era mesmo a melhor em todos os lotes, com ${n3(medidas.misturaEmTodos)}.
      </li>
      <li>
        <strong>O que o grupo explica.</strong> Pegue uma métrica do negócio que não entrou no agrupamento e veja que parte da variação
        dela está entre os grupos. É o η² (eta ao quadrado). Ele vale 0 se todos os grupos têm a mesma média, e 1 se nada varia dentro
        de cada um. Da germinação, 3 grupos explicam ${porcento(explicada.k3, 1)}; 4 grupos, ${porcento(explicada.k4, 1)}; a variedade
        verdadeira, ${porcento(explicada.verdade, 1)}.
      </li>
    </ul>
    <div class="formula">η² = Σ n<sub>g</sub> (média<sub>g</sub> − média)² ÷<br>Σ (yᵢ − média)²</div>
    <p>
      A primeira soma percorre os grupos, cada um com n<sub>g</sub> lotes, e a segunda percorre os lotes. Partir um grupo em dois nunca
      baixa o η², então desconfie de ganhos pequenos. Este não é pequeno: nas ${repeticoes.bases} bases, o quarto grupo ganhou sempre e
      dobrou a média, de ${porcento(repeticoes.explicada.k3)} para ${porcento(repeticoes.explicada.k4)}.
    </p>
    <p>
      Já a vitória da mistura não é uma regra. Em ${repeticoes.misturaFalha} das ${repeticoes.bases} bases, ela deixou B e D juntas e
      partiu ao meio outra variedade. É para isso que serve o piloto: ele não a escolheu em nenhuma dessas vezes. Achou o melhor dos três
      candidatos em ${repeticoes.pilotoAcerta} bases e, nas outras, ficou a menos de 0,02 dele.
    </p>
    <p>
      Nenhum agrupamento chega perto de explicar o que a variedade explica, porque B e D não se separam nessas medidas. A mistura fica
      em ${porcento(explicada.mistura, 1)}. Nem um classificador resolve. Treinamos uma regressão logística com os 300 rótulos do
      piloto, e as variedades que ela previu para os outros lotes explicaram ${porcento(repeticoes.classificador)} da germinação, na
      média das ${repeticoes.bases} bases.
    </p>
    <p class="destaque">
      Antes de procurar o algoritmo certo, pergunte se as colunas carregam a diferença que importa. Aqui, só uma medida nova
      resolveria, como um teste rápido de laboratório.
    </p>

    <h2>Quando o índice prefere o errado</h2>
    <p>
      Os três índices internos premiam grupos compactos e afastados. Duas meias-luas encaixadas não são nem uma coisa nem outra: a
      ponta de dentro de uma lua fica, em média, mais perto da outra lua que do resto da sua.
    </p>
    <p>
      Na última etapa do projeto, o DBSCAN acha as duas luas sem errar um ponto (ARI de ${n3(luas.dbscan.ari)}) e tem silhueta de
      ${n3(luas.dbscan.silhueta)}. O K-Means corta as duas com uma reta (ARI de ${n3(luas.kmeans.ari)}) e tem silhueta de
      <strong>${n3(luas.kmeans.silhueta)}</strong>. O CH e o DB também preferem o K-Means. Nenhum deles errou a conta. Eles medem uma
      ideia de grupo que não é a desses dados, e por isso o acordo entre os três não prova nada aqui.
    </p>
    <p>
      Existe um índice que sirva sempre? Arbelaitz e colegas (2013) compararam 30 índices internos em centenas de cenários. Nenhum foi o
      melhor em todos, e o desempenho dependeu muito de como eram os grupos, em especial da sobreposição entre eles e do ruído.
    </p>

    <h2>Qual avaliação usar, por perguntas</h2>
    ${tabela(
      ['Pergunte', 'Se sim', 'Se não'],
      [
        [
          '1. Você conhece a resposta, nem que seja de uma amostra pequena?',
          'Escolha pelo ARI ou pelo AMI nessa amostra.',
          'Vá para a 2.',
        ],
        [
          '2. O agrupamento serve a uma decisão que tem uma métrica (germinação, receita, falha)?',
          'Meça quanto dela os grupos explicam (η²) e veja se as médias deles diferem.',
          'Vá para a 3.',
        ],
        [
          '3. Você espera grupos compactos e convexos?',
          'Silhueta, CH e DB, comparados com os de dados sem estrutura.',
          'Um índice de densidade, como o DBCV, ou olhe os grupos numa projeção em duas dimensões.',
        ],
        [
          '4. Os grupos se mantêm entre subamostras?',
          'São candidatos válidos. Desempate pela utilidade.',
          'Descarte esse k.',
        ],
        [
          '5. Vai comparar dois agrupamentos entre si?',
          'ARI ou AMI. Com muitos grupos, nunca o NMI.',
          'Pronto.',
        ],
      ],
    )}
    <p>
      As perguntas 4 e 5 valem qualquer que seja o caminho até elas. O DBCV é um parente da silhueta que mede coesão e separação pela
      densidade de pontos. Ele não vem no scikit-learn.
    </p>

    <h2>Avaliação de modelos prescritivos</h2>
    <p>
      Há outro tipo de modelo sem gabarito. Um modelo <strong>prescritivo</strong> recomenda uma ação: a rota de um caminhão, a escala
      de uma equipe, o que manter em estoque. Não há acertos para contar. Ele se julga pela qualidade da decisão:
    </p>
    <ul>
      <li>
        <strong>Distância do ótimo</strong> (o <em>gap</em> de otimalidade): quanto a solução fica atrás da melhor possível, ou de um
        limite conhecido. Se a melhor rota custa R$ 1.000 e a sua, R$ 1.030, o custo está 3% acima do ótimo.
      </li>
      <li>
        <strong>Robustez:</strong> a solução continua boa se a demanda, os prazos ou os custos variarem um pouco? Uma rota ótima que
        desanda com dez minutos de atraso vale pouco.
      </li>
      <li>
        <strong>Custo real de operação:</strong> quanto a recomendação economizou, ou custou a mais, em relação ao que se fazia antes.
      </li>
    </ul>

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Para escolher k ou comparar algoritmos:</strong> rode várias opções, com as mesmas colunas na mesma escala, e compare
        silhueta, CH e DB. Se os três concordam, você pode confiar mais no que dizem da forma dos dados. No laboratório desta lição,
        misture as nuvens e veja o que acontece com eles.
      </li>
      <li>
        <strong>Para achar pontos mal agrupados:</strong> <code>silhouette_samples</code> dá a silhueta de cada ponto. Procure as
        negativas.
      </li>
      <li>
        <strong>Quando há rótulos:</strong> use os índices externos, numa amostra piloto ou para testar algoritmos em dados de resposta
        conhecida.
      </li>
      <li>
        <strong>Sempre:</strong> junte aos números a leitura do negócio. Os grupos fazem sentido? Dá para agir de um jeito diferente com
        cada um?
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Os índices internos não precisam de rótulos.</li>
          <li>A silhueta é fácil de ler e funciona ponto a ponto.</li>
          <li>O ARI e o AMI descontam o acaso: um sorteio dá cerca de 0.</li>
          <li>Os índices externos ignoram os nomes dos grupos.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Os índices internos preferem grupos esféricos, o que favorece o K-Means.</li>
          <li>A silhueta, o CH e o DB lidam mal com o ruído: o rótulo −1 vira um grupo enorme e espalhado.</li>
          <li>Os índices externos precisam de rótulos, que quase nunca existem.</li>
          <li>Nenhum índice substitui o julgamento de quem conhece o assunto.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      O ponto P está no grupo A. A distância média dele ao resto de A é a = 2. Aos pontos do grupo B, é 5, e aos do grupo C, 9. Qual é a
      silhueta de P?
    </p>
    <ol>
      <li>Só o grupo vizinho mais próximo entra na conta: b = min(5, 9) = 5.</li>
      <li>s(P) = (5 − 2) / max(2, 5) = 3 / 5 = <strong>0,6</strong>. P está bem agrupado.</li>
      <li>Se fosse o contrário, a = 5 e b = 2, teríamos s = (2 − 5) / 5 = −0,6. P estaria mais perto de B que do próprio grupo.</li>
      <li>Com a = b, s = 0. P estaria na fronteira entre os dois.</li>
    </ol>
    ${figuraSilhueta()}

    <h2>Como usar no scikit-learn</h2>
    <p>
      Os índices internos recebem os dados e os rótulos. Os externos recebem duas listas de rótulos. Aqui, <code>X</code> já está
      padronizado, <code>piloto</code> traz as posições dos pontos rotulados, e <code>y_piloto</code>, os rótulos deles.
    </p>
    ${codigo(py`
      from sklearn.cluster import DBSCAN, KMeans
      from sklearn.metrics import (
          silhouette_score, silhouette_samples,
          calinski_harabasz_score, davies_bouldin_score,
          adjusted_rand_score, adjusted_mutual_info_score, fowlkes_mallows_score)

      rotulos = KMeans(n_clusters=3, n_init=10, random_state=0).fit_predict(X)

      # Internos
      print(silhouette_score(X, rotulos))         # de -1 a 1; maior é melhor
      print(calinski_harabasz_score(X, rotulos))  # maior é melhor
      print(davies_bouldin_score(X, rotulos))     # menor é melhor

      por_ponto = silhouette_samples(X, rotulos)
      print((por_ponto < 0).sum(), 'pontos mal agrupados')

      # Externos, na amostra piloto
      print(adjusted_rand_score(y_piloto, rotulos[piloto]))
      print(adjusted_mutual_info_score(y_piloto, rotulos[piloto]))
      print(fowlkes_mallows_score(y_piloto, rotulos[piloto]))

      # No DBSCAN, o ruído (-1) fica fora da silhueta
      rotulos = DBSCAN(eps=0.5, min_samples=10).fit_predict(X)
      com_grupo = rotulos != -1
      if len(set(rotulos[com_grupo])) > 1:  # a silhueta pede ao menos 2 grupos
          print(silhouette_score(X[com_grupo], rotulos[com_grupo]))
      print(f'{com_grupo.mean():.0%} dos pontos ficaram em algum grupo')
    `)}
    <p>Não pule a última linha. Jogar fora os pontos difíceis é o jeito mais fácil de melhorar a silhueta.</p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Índices externos:</strong> Hubert e Arabie (1985) deduzem o ARI, e Vinh, Epps e Bailey (2010) organizam as medidas de
        informação. Os dois artigos estão na lista de leituras, logo abaixo.
      </li>
      <li>
        <strong>Índices internos comparados:</strong> o estudo de Arbelaitz e colegas (2013), também na lista, define e testa os 30.
      </li>
      <li>
        <strong>A estabilidade e os seus limites:</strong> <em>A Sober Look at Clustering Stability</em>, de Ben-David, von Luxburg e Pál
        (2006).
      </li>
      <li>
        <strong>O que é um bom agrupamento:</strong> em <em>Clustering: Science or Art?</em> (2012), que está na lista, von Luxburg,
        Williamson e Guyon defendem que ele só se julga pela tarefa a que serve.
      </li>
      <li>
        <strong>Nos livros:</strong> a seção 12.4 de <em>An Introduction to Statistical Learning</em> e a seção 14.3 de
        <em>The Elements of Statistical Learning</em>.
      </li>
    </ul>
  `;
}
