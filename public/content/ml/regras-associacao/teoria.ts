/*
 * Builds the theory page of the association-rules lesson as one block of HTML, mixing fixed
 * Portuguese prose with numbers measured elsewhere. Results of the supermarket project come from
 * medidas, and the ranges seen over repeated simulated years come from outrosAnos; the number
 * helpers turn them into text on the way into the template. The three figure functions supply
 * their own markup at the point where the prose discusses them. The small bakery example is typed
 * by hand, so its arithmetic can be followed on paper. The code only reads the imported data and
 * keeps no state of its own.
 */
import { formatar, inteiro, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/regras-associacao';
import { outrosAnos } from './dados';
import { figuraAcaso, figuraPadaria, figuraPanetone } from './figuras';

/**
 * Takes no arguments, so what the page says can change only through the imported data, helpers and
 * figures. The project counts must agree with each other, because the page prints them side by
 * side without checking: n products form n × (n − 1) ÷ 2 pairs, so a pares of 1,830 goes with 61
 * products. That same pares sets the Bonferroni cutoff shown to the reader, 0.05 ÷ 1,830 ≈
 * 0.000027, which is why that number is formatted with 6 as its second argument: a cutoff this
 * small would vanish at two or three decimal places.
 */
export function teoria(): string {
  // These are the parts of medidas the template uses repeatedly or at length; a few others, such
  // as embaralhadasSemCorrecao, pValorDoPanetone, natalComChurrasco and reais, are read from
  // medidas directly further down. peloLift and peloVolume describe two rival choices of three
  // pairs, and their extra fields are joint sales beyond what chance gives, not total joint sales.
  // Extra volume is leverage × N: in a bakery with 100 sales, a leverage of 0.075 means 7.5 extra
  // joint sales. Swapping the two objects would turn the argument of the combo section upside
  // down, since the prose around each one is fixed.
  const { vendas, produtos, pares, apriori, maiorLift, panetone, semestre, peloLift, peloVolume } = medidas;
  // Unpacked by position, so the order of porTamanho matters: frequent sets of one item come
  // first, then pairs, trios and quartets. A shorter array would leave the last names undefined
  // and put no usable count in the page. The first count also yields a number that is not stored
  // here, the candidate pairs of the second Apriori level, as k × (k − 1) ÷ 2; 40 frequent items,
  // for example, would give 40 × 39 ÷ 2 = 780 pairs to count. The division always comes out whole,
  // because one of two consecutive integers is even.
  const [itensFrequentes, paresFrequentes, trios, quartetos] = apriori.porTamanho;
  // Expected number of sales with both items if they were independent. It is a count, not a
  // fraction: (a ÷ N) × (b ÷ N) × N reduces to a × b ÷ N. With 20 and 18 sales among 12,000, that
  // is 360 ÷ 12,000 = 0.03, and a single joint sale then gives a lift of 1 ÷ 0.03 ≈ 33. The result
  // is already formatted as text, ready for the two places that print it, so it is not meant for
  // more arithmetic. The 1 in the printed division is fixed and holds only while the top pair has
  // exactly one joint sale.
  const juntosPorAcaso = formatar((maiorLift.salmao * maiorLift.trufa) / vendas);

  // Much of the prose states conclusions the interpolated numbers must keep supporting: "umas 90
  // regras" is 5% of about 1,830 pairs, the significant rules "voltaram todas", and Bonferroni
  // found none in the shuffled baskets. After medidas or outrosAnos change, reread the sentences
  // around them. The count of sales is divided by 1000 and printed unformatted before "mil", so
  // 12,000 reads as 12. Comparison signs in the prose are written as &lt; and &gt; because the
  // text is HTML. Braces in the Python sample and in sets like {pão, café} stay literal, since
  // only a dollar sign before the brace starts an interpolation.
  return html`
    <h2>O que é</h2>
    <p>
      Quem leva macarrão costuma levar molho de tomate. O dono do mercadinho sabe disso de tanto olhar o caixa. Uma rede com
      milhares de produtos e milhões de cupons precisa de um algoritmo para descobrir.
    </p>
    <p>
      Uma <strong>regra de associação</strong> tem a forma A → B, que se lê "quem compra A também compra B". Ela é tirada de uma
      lista de <strong>transações</strong>, ou cestas: cada uma é o conjunto dos itens de uma compra. Daí o outro nome da técnica,
      <em>análise de cesta de compras</em> (<em>market basket analysis</em>). É aprendizado não supervisionado: não há uma coluna
      para prever, e qualquer item pode aparecer de qualquer lado da seta.
    </p>
    <p>As regras servem para:</p>
    <ul>
      <li><strong>recomendar:</strong> o "quem comprou isto também comprou" das lojas on-line;</li>
      <li><strong>arrumar a loja e montar combos:</strong> o carvão perto da cerveja;</li>
      <li><strong>fazer venda cruzada:</strong> oferecer o seguro a quem financia um carro;</li>
      <li><strong>achar sintomas que aparecem juntos:</strong> cada prontuário é uma cesta;</li>
      <li><strong>estudar as sequências de cliques de um site:</strong> que páginas entram na mesma visita.</li>
    </ul>

    <h2>Intuição</h2>
    <p>Alguém propõe a regra pão → manteiga. Três perguntas dizem se ela presta, e cada uma tem a sua medida:</p>
    <ul>
      <li>
        <strong>Acontece muito?</strong> O <strong>suporte</strong> é a fração de todas as cestas que têm pão e manteiga. Uma
        combinação que aparece duas vezes por ano não paga nem o cartaz da promoção.
      </li>
      <li>
        <strong>Costuma acertar?</strong> A <strong>confiança</strong> olha só as cestas com pão e diz que fração delas tem
        manteiga. É a probabilidade condicional P(B | A).
      </li>
      <li>
        <strong>Saber do pão muda alguma coisa?</strong> O <strong>lift</strong> compara a chance de manteiga entre os que levam
        pão com a chance entre todos os clientes. Acima de 1, a associação é positiva. Perto de 1, os itens são independentes.
        Abaixo de 1, um afasta o outro, como manteiga e margarina, que se substituem.
      </li>
    </ul>
    <p class="destaque">
      ⚠️ Confiança alta não basta. A regra fralda → sacola tem 95% de confiança, e parece uma descoberta. Mas a sacola está em 96%
      de <em>todas</em> as compras, e a fralda não tem nada com isso. O lift desconta a popularidade de B: 0,95 ÷ 0,96 ≈ 0,99.
    </p>
    <p>
      Falta achar as regras sem experimentar todas as combinações. Fixe um suporte mínimo e chame de <strong>frequente</strong> o
      conjunto de itens que o alcança. Se o caviar está em 0,2% das cestas, caviar com torrada está em 0,2% ou menos: exigir mais
      um item nunca aumenta a contagem. Logo, <strong>todo subconjunto de um conjunto frequente é frequente</strong>. Um item raro
      derruba de uma vez todos os conjuntos que o contêm. Essa poda é a ideia do algoritmo <strong>Apriori</strong>. O
      <strong>FP-Growth</strong> chega aos mesmos conjuntos, em geral mais depressa.
    </p>

    <h2>Fórmula</h2>
    <div class="formula">suporte(A → B)<br>= cestas com A e B<br>÷ total de cestas</div>
    <div class="formula">confiança(A → B)<br>= suporte(A ∪ B) ÷ suporte(A)<br>= P(B | A)</div>
    <div class="formula">
      lift(A → B)<br>= confiança(A → B) ÷ suporte(B)<br>= suporte(A ∪ B)<br>÷ (suporte(A) × suporte(B))
    </div>
    <p>
      Cuidado com o símbolo ∪. Ele une os <em>itens</em> de A aos de B, e suporte(A ∪ B) conta as cestas que têm todos eles. É o
      P(A e B) da probabilidade, e não o P(A ou B). Cada lado pode ter mais de um item, como em {pão, café} → manteiga.
    </p>
    <p>
      Se A e B fossem independentes, o suporte dos dois juntos seria suporte(A) × suporte(B). O lift é, então, o observado
      dividido pelo esperado. Troque A por B na última conta, e nada muda: <strong>o lift é simétrico</strong>. A confiança não é.
      Numa padaria, quase todo mundo que leva manteiga leva pão, mas muita gente leva pão sem manteiga.
    </p>

    <h2>Mais duas medidas: leverage e convicção</h2>
    <p>
      Uma razão esconde o tamanho. Duas vendas onde se esperava uma dão lift 2. Duas mil onde se esperavam mil, também. O
      <strong>leverage</strong> subtrai em vez de dividir. Já a <strong>convicção</strong> olha para as vezes em que a regra falha:
    </p>
    <div class="formula">
      leverage(A → B)<br>= P(A e B) − P(A) × P(B)<br><br>convicção(A → B)<br>= (1 − P(B)) ÷ (1 − confiança)
    </div>
    <p>
      Nessa padaria, metade das vendas tem pão, um quarto tem manteiga, e 20% têm os dois. A confiança de pão → manteiga é
      0,2 ÷ 0,5 = 0,4.
    </p>
    <ul>
      <li>
        <strong>Leverage:</strong> 0,2 − 0,5 × 0,25 = 0,075. A cada 100 vendas, pão e manteiga saem juntos em 20. Por acaso,
        sairiam em 12,5: são 7,5 vendas conjuntas a mais. O leverage vezes N, o número de vendas, é o
        <strong>volume extra</strong> da regra.
      </li>
      <li>
        <strong>Convicção:</strong> (1 − 0,25) ÷ (1 − 0,4) = 1,25. Se os dois fossem independentes, 75% das cestas com pão ficariam
        sem manteiga. Ficam 60%. A convicção vale 1 na independência e vai ao infinito numa regra que nunca falha. Ao contrário do
        lift, ela tem direção: a de manteiga → pão é (1 − 0,5) ÷ (1 − 0,8) = 2,5.
      </li>
    </ul>
    <p>
      Há muitas outras. Tan, Kumar e Srivastava (2004) compararam mais de vinte medidas e mostraram que elas ordenam as mesmas
      regras de maneiras bem diferentes. Nenhuma é a melhor sempre. Escolha a que responde à sua pergunta.
    </p>

    <h2>Apriori: a poda, contada</h2>
    <p>
      O projeto guiado simula um ano de um supermercado, com ${vendas / 1000} mil vendas e ${produtos} produtos. É uma loja
      minúscula, e já tem ${inteiro(apriori.forcaBruta)} combinações de 1 a 4 produtos. Com suporte mínimo de 1%, o Apriori sobe um
      nível de cada vez:
    </p>
    <ol>
      <li>Conta os ${produtos} produtos sozinhos. São frequentes ${itensFrequentes}.</li>
      <li>
        Conta só os ${inteiro((itensFrequentes * (itensFrequentes - 1)) / 2)} pares desses ${itensFrequentes}. São frequentes
        ${paresFrequentes}.
      </li>
      <li>
        Um trio só é contado se os seus três pares são frequentes. Se {arroz, carvão} não é, {arroz, carvão, cerveja} cai sem que se
        olhe uma única cesta. Saem ${trios} trios frequentes e, do mesmo jeito, ${quartetos} quartetos.
      </li>
    </ol>
    <p>
      Ao todo, ele conta <strong>${inteiro(apriori.contados)} candidatos</strong>, ou
      ${porcento(apriori.contados / apriori.forcaBruta, 1)} daquelas combinações, e acha os ${apriori.frequentes} conjuntos
      frequentes. Não é uma aproximação: nenhum conjunto frequente se perde. As regras vêm depois, repartindo cada conjunto entre os
      dois lados da seta.
    </p>
    <p>
      O Apriori ainda relê as cestas a cada nível. O FP-Growth as lê duas vezes e as guarda numa árvore de prefixos, em que cestas
      que começam pelos mesmos itens dividem o mesmo galho. Ele tira os conjuntos frequentes direto da árvore, sem gerar
      candidatos. Com milhões de cestas, isso faz diferença.
    </p>

    <h2>O lift adora o raro</h2>
    <p>
      Tire o suporte mínimo e ordene todos os pares do projeto pelo lift. O campeão é salmão defumado → trufa, com
      <strong>lift ${maiorLift.lift}</strong>. Parece o retrato de um cliente de gosto caro. Os dois saíram juntos em
      <strong>uma única venda</strong>.
    </p>
    <p>
      O salmão apareceu em ${maiorLift.salmao} vendas, e a trufa, em ${maiorLift.trufa}. Por acaso, seriam esperadas
      ${maiorLift.salmao} × ${maiorLift.trufa} ÷ ${inteiro(vendas)} = ${juntosPorAcaso} vendas com os dois. Só que não existe fração
      de venda. Ou o par não aparece, e o lift é 0, ou aparece, e o lift já salta para 1 ÷ ${juntosPorAcaso} ≈ ${maiorLift.lift}.
      Quando P(A) × P(B) é minúsculo, uma coincidência basta.
    </p>
    <p>
      E há muitos pares raros para a coincidência escolher. Simulamos ${outrosAnos.anos} anos desse supermercado, em que os produtos
      de luxo são sorteados sem relação com coisa alguma. Em ${outrosAnos.raroNoTopo} deles, o maior lift foi o de um par de luxo
      visto uma vez só. Antes de ordenar pelo lift, exija um mínimo de suporte ou de vendas conjuntas. Sem esse piso, o ruído sobe
      para o topo.
    </p>

    <h2>Testar contra o acaso, muitas vezes</h2>
    <p>
      Um piso baixo ajuda, mas não resolve. A pergunta que falta é a de um
      <a href="#/estatistica/testes-hipotese-ab/teoria">teste de hipótese</a>: se A e B não tivessem relação, qual
      seria a chance de saírem juntos tantas vezes, ou mais? Essa chance é o <strong>p-valor</strong>.
    </p>
    <p>
      Pense numa urna com as N cestas, das quais n<sub>A</sub> têm A. Sorteie n<sub>B</sub> cestas, sem repor, e ponha B nelas. O
      número de cestas com os dois segue a distribuição <strong>hipergeométrica</strong>. No scipy, o p-valor é
      <code>hypergeom.sf(juntos - 1, N, n_a, n_b)</code>. O −1 inclui a própria contagem observada, porque <code>sf(k)</code> é a
      chance de passar de k. O resultado é o mesmo do <a href="#/estatistica/testes-tabelas/teoria">teste exato de Fisher</a>
      unilateral.
    </p>
    <p>
      Só que ${produtos} produtos formam ${inteiro(pares)} pares, e cada par é um teste. Se nenhum tivesse relação, o corte de 5%
      ainda deixaria passar até umas 90 regras, em média, todas falsas. A <strong>correção de Bonferroni</strong> divide o corte
      pelo número de testes: p &lt; 0,05 ÷ ${inteiro(pares)} ≈ ${formatar(0.05 / pares, 6)}. Assim, a chance de passar
      <em>alguma</em> regra falsa fica em 5% ou menos. O método de Benjamini-Hochberg é menos conservador: ele controla a FDR, a
      fração esperada de regras falsas entre as aprovadas.
    </p>
    <p>
      Dá para pôr os filtros à prova. Embaralhe a coluna de cada produto à parte: todos vendem o mesmo que antes, e não sobra
      relação nenhuma. O que um filtro achar ali é falso. O corte de 5% aprova ${medidas.embaralhadasSemCorrecao} pares. A
      figura compara Bonferroni com um filtro que parece sensato: lift acima de 2, com pelo menos 3 vendas conjuntas.
    </p>
    ${figuraAcaso()}
    <p>
      Nos ${outrosAnos.anos} anos simulados, o filtro do lift achou de ${outrosAnos.falsas.de} a ${outrosAnos.falsas.ate} regras nas
      cestas embaralhadas. Bonferroni não achou nenhuma. É o conselho de Webb (2007): trate a busca de regras como milhares de testes
      de hipótese, corrija por isso e, se puder, confirme numa amostra que ficou guardada.
    </p>

    <h2>Associações que vêm de um terceiro fator</h2>
    <p>
      Uma regra é uma correlação, e herda todos os problemas dela. No projeto, panetone → picanha tem lift
      ${formatar(panetone.ano.lift)} no ano. Alguém põe picanha no carrinho por causa do panetone?
    </p>
    <p>
      Olhe o calendário. O panetone está em ${porcento(panetone.dezembro.panetone)} das vendas de dezembro e em
      ${porcento(panetone.resto.panetone, 1)} das outras. A picanha também sobe no fim do ano, de
      ${porcento(panetone.resto.picanha, 1)} para ${porcento(panetone.dezembro.picanha, 1)}. Uma cesta com panetone é quase sempre uma
      cesta de dezembro, e só por isso tem mais picanha.
    </p>
    ${figuraPanetone()}
    <p>
      É o <strong>paradoxo de Simpson</strong> em forma de cesta: a associação que aparece no total some dentro de cada grupo
      (no <a href="#/estatistica/inferencia-causal/teoria">caso clássico</a>, ela chega a se inverter). O
      teste da seção anterior não protege contra isso, porque a associação no ano existe mesmo. Panetone → picanha, com
      p-valor de ${formatar(medidas.pValorDoPanetone, 4)}, não chega a passar por Bonferroni. Mas outros
      ${medidas.natalComChurrasco} pares de um produto de Natal com um de churrasco passam, como chester → picanha. Eles estão entre
      as ${medidas.reais.significativas} regras significativas, e todos vêm do calendário.
    </p>
    <p>
      Antes de agir, refaça a conta por mês, por loja e por canal de venda. E lembre que associação não é causa, nem quando resiste a
      essas quebras. Um combo é uma hipótese para um <strong>teste A/B</strong>: sorteie as lojas ou os clientes que recebem a oferta
      e compare com os que não recebem.
    </p>

    <h2>A regra volta no período seguinte?</h2>
    <p>
      A regra sai das vendas passadas, e o combo vai valer para as futuras. Então faça como em qualquer modelo: procure num período e
      confira no seguinte. O projeto pega as regras que, no primeiro semestre, têm lift acima de 2 e pelo menos 3 vendas conjuntas:
    </p>
    <table>
      <thead>
        <tr>
          <th>Regras do 1º semestre</th>
          <th>Quantas</th>
          <th>Com lift &gt; 1 no 2º semestre</th>
        </tr>
      </thead>
      <tbody>
        <tr>
          <td>Significativas (Bonferroni)</td>
          <td>${semestre.significativas.regras}</td>
          <td><strong>${porcento(semestre.significativas.repetem)}</strong></td>
        </tr>
        <tr>
          <td>Não significativas</td>
          <td>${semestre.outras.regras}</td>
          <td>${porcento(semestre.outras.repetem)}</td>
        </tr>
      </tbody>
    </table>
    <p>
      As significativas voltaram todas, aqui e em cada um dos ${outrosAnos.anos} anos simulados. Das outras, voltou menos da metade.
      Nos ${outrosAnos.anos} anos, essa fração foi de ${porcento(outrosAnos.repetem.de)} a ${porcento(outrosAnos.repetem.ate)}, com
      média de ${porcento(outrosAnos.repetem.media)}. É cara ou coroa: um par sem relação fica ora acima de 1, ora abaixo, e o lift
      alto que teve no semestre anterior não ajuda a adivinhar o lado.
    </p>

    <h2>O combo pelo volume, não pelo lift</h2>
    <p>Há lugar para três combos na ponta da gôndola. Entre as regras significativas do projeto, quais escolher?</p>
    <ul>
      <li>
        <strong>Pelo lift,</strong> ganham três pares de Natal, feitos de espumante, uva-passa, chester e panetone. O lift fica
        perto de ${peloLift.lift}. Somados, eles têm <strong>${inteiro(peloLift.extra)}</strong> vendas conjuntas a mais no ano.
      </li>
      <li>
        <strong>Pelo volume extra</strong> (leverage × N), ganham três pares da macarronada: o molho de tomate com o macarrão, com a
        carne moída e com o queijo ralado. O lift é de apenas ${peloVolume.lift}, e são
        <strong>${inteiro(peloVolume.extra)}</strong> vendas conjuntas a mais.
      </li>
    </ul>
    <p>
      A ceia acontece uma vez por ano, e a macarronada, toda semana. Aliás, boa parte daquele lift ${peloLift.lift} é de novo o
      calendário: só em dezembro, ele cai para ${formatar(peloLift.liftEmDezembro, 1)}. O lift descobre a associação mais forte. O
      volume diz onde uma prateleira ou um combo mexe com mais vendas.
    </p>
    <p>
      Só não leia as ${inteiro(peloVolume.extra)} como o ganho do combo. Essas vendas já acontecem sem ele. Quanto o combo
      acrescenta, é o teste A/B que mede.
    </p>

    <h2>Regras ou recomendador</h2>
    <p>
      "Levou macarrão? Ofereça molho" já é uma recomendação, do tipo item a item. Mas ela é a mesma para todo mundo: a regra vê a
      cesta de hoje e não sabe nada do histórico do cliente. Vai oferecer carne moída também a quem nunca comprou carne.
    </p>
    <p>
      Para decisões que valem para todos os clientes, como combos, arrumação da loja e promoções, é disso mesmo que se precisa, e a
      regra se explica numa frase. Para a vitrine de cada pessoa, costuma ir melhor um
      <a href="#/ml/sistemas-recomendacao">sistema de recomendação</a>, que usa o que ela já comprou.
    </p>

    <h2>Qual caminho seguir, por perguntas</h2>
    <table>
      <thead>
        <tr>
          <th>Pergunta</th>
          <th>Se sim</th>
          <th>Se não</th>
        </tr>
      </thead>
      <tbody>
        <tr>
          <td>1. A decisão vale para todos os clientes?</td>
          <td>Use regras e vá para a 2.</td>
          <td>Use um recomendador personalizado.</td>
        </tr>
        <tr>
          <td>2. Há muitos produtos raros?</td>
          <td>Ponha um piso de suporte ou de contagem e agrupe em categorias.</td>
          <td>Vá para a 3.</td>
        </tr>
        <tr>
          <td>3. Vai examinar centenas de regras?</td>
          <td>Faça o teste hipergeométrico, com Bonferroni ou FDR.</td>
          <td>Mesmo assim, confira o suporte de cada regra.</td>
        </tr>
        <tr>
          <td>4. As vendas mudam com o mês, a loja ou o canal?</td>
          <td>Recalcule a regra dentro de cada grupo.</td>
          <td>Vá para a 5.</td>
        </tr>
        <tr>
          <td>5. Precisa escolher qual regra vai para a prateleira?</td>
          <td>Ordene pelo volume extra (leverage × N) e faça um teste A/B.</td>
          <td>Pronto.</td>
        </tr>
      </tbody>
    </table>

    <h2>Quando usar</h2>
    <ul>
      <li>Quando os dados são transações: cestas, pedidos, visitas a um site, prontuários.</li>
      <li>
        Comece por um suporte mínimo que faça sentido para o negócio, como 1% das vendas, e por uma confiança mínima. Só então
        ordene pelo lift, para explorar.
      </li>
      <li>Quando você procura hipóteses. A regra sugere o combo, e um teste A/B diz se ele funciona.</li>
      <li>
        Com muitos itens, o número de regras explode. Suba o suporte mínimo ou agrupe os produtos em categorias: "iogurte", e não
        cada sabor de cada marca.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Qualquer pessoa entende "quem leva cerveja leva carvão".</li>
          <li>Não precisa de rótulos: bastam os cupons.</li>
          <li>Leva direto a uma ação: um combo, uma prateleira, uma sugestão.</li>
          <li>As medidas são contagens e divisões, fáceis de conferir.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>O número de regras explode.</li>
          <li>Muitas são óbvias ou inúteis.</li>
          <li>O suporte mínimo descarta itens raros que podem valer muito.</li>
          <li>Não mostra causa, nem o que foi comprado primeiro.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      A padaria fez 100 vendas. Em 50 havia pão; em 25, manteiga; em 20, os dois. Avalie a regra pão → manteiga.
    </p>
    <ol>
      <li><strong>Suporte:</strong> 20 ÷ 100 = 0,20. Uma venda em cada cinco tem os dois.</li>
      <li><strong>Confiança:</strong> 0,20 ÷ 0,50 = 0,40. De quem leva pão, 40% levam manteiga.</li>
      <li>
        <strong>Lift:</strong> 0,40 ÷ 0,25 = 1,6. Quem leva pão tem 60% mais chance de levar manteiga que um cliente qualquer. A
        associação é positiva.
      </li>
      <li>
        <strong>A regra inversa,</strong> manteiga → pão: a confiança dobra, 0,20 ÷ 0,25 = 0,80. O lift continua 0,80 ÷ 0,50 = 1,6.
      </li>
    </ol>
    ${figuraPadaria()}
    <p>No laboratório desta lição, edite as cestas de outra padaria e veja quais regras resistem quando os mínimos sobem.</p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      O scikit-learn não tem regras de associação. Para pares, o pandas basta, e é o que os exercícios usam. Para conjuntos maiores,
      há a biblioteca <code>mlxtend</code>.
    </p>
    ${codigo(py`
      import pandas as pd

      # Uma linha por item vendido
      df = pd.DataFrame({
          'venda': [1, 1, 2, 2, 3, 3, 3, 4],
          'produto': ['pao', 'leite', 'pao', 'manteiga', 'pao', 'leite', 'manteiga', 'leite'],
      })

      cesta = pd.crosstab(df['venda'], df['produto']) > 0  # venda × produto, True ou False
      suporte = cesta.mean()

      def regra(a, b):
          juntos = (cesta[a] & cesta[b]).mean()
          confianca = juntos / suporte[a]
          return juntos, confianca, confianca / suporte[b]

      sup, conf, lift = regra('manteiga', 'pao')
      print(f'{sup:.2f} {conf:.2f} {lift:.2f}')  # 0.50 1.00 1.33

      # Com o mlxtend, que não está instalado aqui no app:
      # from mlxtend.frequent_patterns import apriori, association_rules
      # frequentes = apriori(cesta, min_support=0.02, use_colnames=True)
      # regras = association_rules(frequentes, metric='lift', min_threshold=1.2)
      # print(regras.sort_values('lift', ascending=False))
    `)}

    <h2>Para ir além</h2>
    <p>Os quatro artigos estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Os algoritmos:</strong> Agrawal e Srikant (1994) apresentam o Apriori. Han, Pei e Yin (2000), o FP-Growth.
      </li>
      <li>
        <strong>As medidas:</strong> Tan, Kumar e Srivastava (2004) mostram que propriedades cada uma tem, e como escolher.
      </li>
      <li>
        <strong>Regras com estatística:</strong> Webb (2007) compara a correção para muitos testes com a confirmação em dados
        guardados.
      </li>
      <li>
        <strong>Nos livros:</strong> a seção 14.2 de <em>The Elements of Statistical Learning</em>, de Hastie, Tibshirani e
        Friedman, aplica o Apriori a dados demográficos. <em>Introduction to Data Mining</em>, de Tan, Steinbach, Karpatne e Kumar,
        dedica dois capítulos à análise de associação.
      </li>
    </ul>
  `;
}
