/*
 * Builds the HTML of a lesson, written in Portuguese, on regression metrics, the answer each loss
 * asks for, and residual analysis. Data flows one way: measured and simulated results come in from
 * the imports, the small helpers turn some of them into table rows and list items, and teoria
 * formats the rest and places it all, with the figures, in one long template. Nothing here changes
 * the imported data. Much of the prose states conclusions drawn from those numbers as fixed text,
 * so a change in the data calls for a new reading of the sentences around each interpolated value.
 */
import { comSinal, formatar, n1, n2, n3, porcento } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/metricas-regressao';
import {
  almoxarifado,
  autocorrelacao,
  caudas,
  custoSemFeatures,
  FALTA,
  funil,
  influencia,
  r2NaFaixa,
  residuosDoAlmoxarifado,
  resolvido,
  rmseNoTreino,
  rodadaDoPico,
  SOBRA,
} from './dados';
import {
  figuraAlavancagem,
  figuraConstantes,
  figuraCustos,
  figuraExemplo,
  figuraPerdas,
  figuraQQ,
} from './figuras';

/**
 * The flag lets a table cell carry its own condition for bold: a false one returns the text
 * untouched, so callers need no branch of their own. It defaults to true for labels that are bold
 * regardless. The text goes into the markup as it is, with no escaping. Don't hand this function
 * straight to map: the index would arrive as the flag, and since 0 is falsy the first item would
 * lose its bold.
 */
const forte = (texto: string, destacar = true) => (destacar ? `<strong>${texto}</strong>` : texto);

/**
 * Works in two passes over the same results: first it finds the lowest value of a column, then it
 * formats the rows and marks the cells that match. The comparison uses the raw numbers and not the
 * rounded text, so two cells may print alike and only one be bold, while an exact tie marks both.
 * RMSE and R² get no mark, in line with the lesson's point that RMSE barely tells these models
 * apart.
 */
function tabelaDoAlmoxarifado(): string {
  // These are all the entries of the imported object, while the rows further down are picked by
  // name. The two sets have to match. If an entry were added to the data without a row of its own,
  // it would still take part in the minimum, and when it held the lowest cost no visible cell
  // would be bold in that column.
  const modelos = Object.values(almoxarifado);
  // The union type admits just the columns where the lowest value wins and a highlight is wanted.
  // R² could not join them, since there a higher value is better. Math.min returns one of its
  // arguments unchanged, which is why the strict equality in the cells can find the winner. With
  // costs of 12, 10 and 11 it gives 10, and just the second cell is marked. A NaN in a column
  // would make the minimum NaN, which equals nothing, and leave that column without bold.
  const menor = (coluna: 'mae' | 'mape' | 'custo') => Math.min(...modelos.map((m) => m[coluna]));
  // Naming the four models here lets the row object below pair each with its Portuguese label. In
  // this function log is the model trained on the logarithm in the averaged experiment. The same
  // short name means something else inside teoria, where it comes from the guided project, so code
  // moved between the two functions needs its names checked.
  const { mse, mae, quantil, log } = almoxarifado;
  // Headers and cells are matched by position alone: seven titles, then seven values in the same
  // order, so a new column has to be added at the same place in both arrays. Row order follows the
  // order of the object literal, which JavaScript keeps because none of the labels looks like an
  // integer. The total is judged against exactly 1, the point where predicted and real sums agree,
  // and not against a minimum, because being under the real sum is as much a miss as being over
  // it. A total of 0.999 would stay unmarked.
  return tabela(
    ['Perda do treino', 'Custo (R$)', 'Total previsto ÷ real', 'RMSE', 'MAE', 'R²', 'MAPE (y > 0)'],
    Object.entries({ MSE: mse, MAE: mae, 'Quantil 0,8': quantil, 'MSE no log': log }).map(([perda, m]) => [
      perda,
      forte(n1(m.custo), m.custo === menor('custo')),
      forte(porcento(m.total), m.total === 1),
      n2(m.rmse),
      forte(n2(m.mae), m.mae === menor('mae')),
      n2(m.r2),
      forte(porcento(m.mape), m.mape === menor('mape')),
    ]),
  );
}

/** O RMSE sobre o MAE de erros normais em que 1% é 20 vezes maior. */
const razaoDaMistura = Math.sqrt(0.99 + 0.01 * 20 ** 2) / ((0.99 + 0.01 * 20) * Math.sqrt(2 / Math.PI));

/**
 * The data of the stock example, chosen so that mean and quantile differ. The ten values add up to
 * 75, so the mean is 7.5, with the single 30 pulling it up: the other nine average 5. Eight of the
 * ten are 8 or less, which makes 8 the 0.8 quantile. The lesson repeats the list, the mean, the
 * quantile and the count of weeks as plain text, so an edit here has to be carried over there.
 * Order affects just the order of the printed terms.
 */
const DEZ_SEMANAS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 30];

/** A conta de comprar sempre a mesma quantidade nas dez semanas do exemplo resolvido. */
function comprar(pecas: number): string {
  // One entry for each week in which pieces are left over, holding how many. The strict comparison
  // drops the weeks of exact demand as well as those of shortage, which keeps zeros and negative
  // numbers out of the printed sum. Buying 8 gives 7, 6, 5, 4, 3, 2 and 1, a total of 28, and the
  // week with demand 8 adds nothing.
  const sobras = DEZ_SEMANAS.map((y) => pecas - y).filter((d) => d > 0);
  // The mirror image of the surpluses, with the subtraction turned round so that the quantities
  // are again positive. A week can appear in one list or the other but never in both, and a week
  // of exact demand is in neither. Buying 8 leaves 9 − 8 = 1 and 30 − 8 = 22, a total of 23.
  // Buying 9 leaves just the 21 of the last week.
  const faltas = DEZ_SEMANAS.map((y) => y - pecas).filter((d) => d > 0);
  // Shows the sum worked out term by term when there is something to add, such as 1 + 22 = 23.
  // With a single term it gives the number alone, so that buying 9 prints 21 and not the odd 21 =
  // 21. An empty list also takes the second path and shows what soma gives for it; that would
  // happen to the shortages from an order of 30 upwards, and to the surpluses from an order of 1
  // downwards.
  const parcelas = (ds: number[]) => (ds.length > 1 ? `${ds.join(' + ')} = ${soma(ds)}` : soma(ds));
  // Each side is priced at its own rate, per piece and in proportion to the amount, which is the
  // asymmetric cost behind the 0.8 quantile. With 2 for a surplus and 8 for a shortage, buying 8
  // costs 2 × 28 = 56 plus 8 × 23 = 184, or 240. Buying 7 costs 42 + 208 = 250, and buying 9 costs
  // 72 + 168 = 240. The lesson's closing remark on the tie between 8 and 9 rests on these totals,
  // so changing either rate can undo it.
  const [deSobra, deFalta] = [SOBRA * soma(sobras), FALTA * soma(faltas)];
  // Returns a bare list item, so the caller has to put it inside a list; teoria places three of
  // them after the first item of an ordered one. The total is added up here from the two costs
  // already shown, which lets a reader check it by hand. The wording is fixed in the plural, so it
  // suits orders where both the surplus and the shortage are above one piece, as with 7, 8 and 9.
  return html`
    <li>
      <strong>Comprando ${pecas}:</strong> sobram ${parcelas(sobras)} peças, que custam R$ ${deSobra}. Faltam
      ${parcelas(faltas)}, que custam R$ ${deFalta}. Total: <strong>R$ ${deSobra + deFalta}</strong>.
    </li>
  `;
}

/**
 * Takes no input and returns the whole page as one string. The names pulled out first are there to
 * keep the template readable, and two of them come from calls, influencia and resolvido, made once
 * so that each passage reads from a single result. The order of the sections matters to the
 * reader: costs and the quantile are explained before the stockroom results use them, and leverage
 * before Cook's distance. Later passages also refer back to earlier ones, so moving a section may
 * leave such a reference pointing the wrong way.
 */
export function teoria(): string {
  // These come from the guided project, and are kept apart from the stockroom averages over five
  // draws, so the same idea can have two different figures on the page. The name log is taken here
  // by the project's correction factor and its totals before and after, which is why the averaged
  // model is written in full as almoxarifado.log. The two family names get an s added in the text
  // to form the plural, so they must be singular nouns for which that is enough.
  const { demanda, mape, modeloMse, familias, log, cobertura } = medidas;
  // The sentences around these two give them fixed roles: quantil is the cheapest model and has
  // the highest RMSE, mae is the dearest. Nothing in the template works out which model holds
  // which place, so new results that change the ranking need new sentences too. Cost gaps are
  // ratios less one: costs of 12 and 10 would read as 20% more. The savings against the constant
  // forecasts turn the ratio round, as one minus the model's cost over the baseline's.
  const { quantil, mae } = almoxarifado;
  // The two shares outside the band are kept separate because the lesson is about direction: for a
  // skewed demand, the misses above the band far outnumber those below, which a single sum would
  // hide. The worst cases carry a mean with its lowest and highest draw, so the reader sees how
  // much the figure moves. The spread of the residuals is given for the lowest and the highest
  // third of the predictions, and a growing value between them is the sign of a funnel.
  const { acima, abaixo, piores, desvio } = residuosDoAlmoxarifado;
  // Here media is the middle band of x, from 4 to 7, and not an average as in demanda.media or
  // piores.media. Each band holds two coverages, for the fixed interval and for the one that grows
  // with x. The table bolds a row by comparing object identity with alta, which works because the
  // new object literal holds the same references; replacing an entry there with a copy would
  // silently lose the bold.
  const { baixa, media, alta, total } = funil.coberturas;
  // The residual variance s2 divides by n − p, and p is 2 here, a slope and an intercept, hence
  // the 2 × s2 in the Cook calculation. The residual without the point is e/(1 − h), so the share
  // of the error that the fit hides equals h itself: with h = 0.75, a residual of 2 stands for 8,
  // and 6 of those 8 are hidden. The phrase about three quarters therefore holds just while h
  // stays near 0.75. There must be at least one other point, since Math.max of nothing gives
  // −Infinity.
  const { ponto, outros, s2 } = influencia();
  // Supplies the results of the four-value example, while the steps leading to them are typed by
  // hand in the list. The residuals −2, 2, −3 and 4 give an MAE of 11/4 = 2.75, an MSE of 33/4 =
  // 8.25, and an R² of 1 − 33/500 = 0.934. The MAPE of this object is already on a 0 to 100 scale,
  // 12.5, and gets a literal percent sign, unlike the stockroom MAPE, a fraction that goes through
  // porcento.
  const exemplo = resolvido();

  // Some cells mix computed and fixed values. The R² by range keeps RMSE typed as 10: a uniform x
  // of width w has variance w²/12, so widths of 100, 20 and 10 give an R² of about 0.89, 0.25 and
  // 0.08 under the same noise. The mixture of normals comes to about 2.35. A zero ρ and an empty
  // lower tail have their own branches, to print a plain zero without decimals. The Python sample
  // repeats the costs 8 and 2 and the level 0.8 as literals, so it doesn't follow changes to FALTA
  // and SOBRA.
  return html`
    <h2>O que é</h2>
    <p>
      Um modelo previu que a padaria venderia 120 pães, e ela vendeu 130. Numa regressão, a previsão é um número, e quase nunca
      acerta em cheio. A pergunta é por quanto ela erra. O erro de cada caso é o <strong>resíduo</strong>, o real menos o
      previsto: e = y − ŷ. Aqui, 130 − 120 = +10. Um resíduo positivo quer dizer que a previsão ficou curta.
    </p>
    <p>
      Mil previsões dão mil resíduos. As <strong>métricas</strong> os resumem num número só. A
      <strong>análise de resíduos</strong> procura os padrões que esse número esconde.
    </p>
    ${tabela(
      ['Métrica', 'A pergunta que responde', 'Unidade'],
      [
        [
          `${forte('MAE')}, erro absoluto médio`,
          'Quanto o modelo erra, em média, para mais ou para menos?',
          'A do alvo, como R$',
        ],
        [
          `${forte('MSE')}, erro quadrático médio`,
          'Qual é a média dos erros ao quadrado? Os grandes pesam muito.',
          'A do alvo ao quadrado, difícil de ler',
        ],
        [
          `${forte('RMSE')}, raiz do MSE`,
          'Qual é o erro típico, com peso extra para os grandes?',
          'A do alvo',
        ],
        [forte('R²'), 'Que parte da variação de y o modelo explica?', 'Nenhuma; no máximo 1'],
        [
          `${forte('MAPE')}, erro percentual absoluto médio`,
          'Quanto ele erra, em média, em porcentagem do valor real?',
          '%',
        ],
      ],
    )}

    <h2>Intuição</h2>
    <ul>
      <li>
        <strong>MAE ou RMSE?</strong> Um entregador atrasa 2, 2, 2 e 2 minutos: MAE = RMSE = 2. Outro atrasa 0, 0, 0 e 8. O MAE
        continua 2, mas o RMSE sobe para 4. Use o RMSE quando um erro grande é desproporcionalmente pior. Use o MAE quando o
        custo é proporcional ao erro, ou quando uns poucos outliers não devem mandar no resultado. O RMSE nunca é menor que o
        MAE.
      </li>
      <li>
        <strong>O R² é uma comparação</strong> com o baseline mais simples, que prevê sempre a média:
        <ul>
          <li>R² = 1: o modelo acerta tudo;</li>
          <li>R² = 0: ele empata com a média;</li>
          <li>R² negativo: ele perde da média, o que pode acontecer no teste.</li>
        </ul>
        O R² não diz o tamanho do erro em reais. Um modelo de preço de imóveis pode ter R² de 0,95 e errar R$ 80 mil por
        apartamento.
      </li>
      <li>
        <strong>O MAPE é fácil de comunicar:</strong> "a previsão erra 8%, em média". Mas ele não existe quando y = 0, porque
        divide por zero, e explode quando y é pequeno. Também pune mais as previsões altas. Quem prevê a menos erra no máximo
        100%, ao prever zero. Quem prevê a mais não tem teto.
      </li>
      <li>
        <strong>A correlação entre previsto e observado</strong> diz se os dois sobem e descem juntos. Ela não enxerga o
        <strong>viés</strong>, o erro que pende sempre para o mesmo lado. Preveja o valor real mais 30: a correlação é 1,0, e
        você erra por 30 em todos os casos. É o cenário "Erro sistemático" do laboratório.
      </li>
    </ul>

    <h2>Fórmula</h2>
    <p>São n casos. O valor real do caso i é yᵢ, a previsão é ŷᵢ, e ȳ é a média dos valores reais.</p>
    <div class="formula">MAE = (1/n)·Σ|yᵢ − ŷᵢ|<br>MSE = (1/n)·Σ(yᵢ − ŷᵢ)²<br>RMSE = √MSE</div>
    <p>
      O módulo e o quadrado impedem que um erro de +10 cancele um de −10. As outras duas métricas são relativas: o R² divide
      pelo erro da média, e o MAPE, pelo valor real.
    </p>
    <div class="formula">R² = 1 − Σ(yᵢ − ŷᵢ)²/Σ(yᵢ − ȳ)²<br>MAPE = (100/n)·Σ(|yᵢ − ŷᵢ|/|yᵢ|)</div>

    <h2>Cada métrica escolhe uma resposta</h2>
    <p>
      Esta é a ideia central da lição. Uma métrica não só dá nota a um modelo: ela <strong>define o que ele deve prever</strong>.
      Quando é a conta que o treino minimiza, ela se chama <strong>perda</strong>.
    </p>
    <p>
      Imagine que você só pode prever um valor fixo, c, para todos os casos. Qual é o melhor? Aquele em que a derivada da perda
      é zero: dali, nem subir nem descer ajuda.
    </p>
    <p><strong>Com o MSE,</strong> cada caso puxa c com a força da sua distância. O equilíbrio fica na média:</p>
    <div class="formula">−2·Σ(y − c) = 0<br>⇒ c = média de y</div>
    <p>
      <strong>Com o MAE,</strong> subir c um pouquinho o afasta de quem está abaixo e o aproxima, na mesma medida, de quem está
      acima. A distância não importa, só a contagem:
    </p>
    <div class="formula">(nº de y abaixo de c)<br>− (nº de y acima de c) = 0<br>⇒ c = mediana de y</div>
    <p>
      <strong>Com custos diferentes,</strong> os dois lados não pesam igual. Cada unidade prevista a menos custa C₁, e cada
      unidade a mais, C₂. Chame de F(c) a fração dos y abaixo de c. Subir c custa C₂ nessa fração dos casos e poupa C₁ no resto:
    </p>
    <div class="formula">C₂·F(c) − C₁·(1 − F(c)) = 0<br>⇒ F(c) = C₁/(C₁ + C₂) = τ<br>⇒ c = quantil τ de y</div>
    <p>
      O quantil τ (tau) é o valor que deixa essa fração dos dados abaixo de si. A perda que cobra τ por unidade que falta e
      1 − τ por unidade que sobra é a <strong>perda de quantil</strong>, ou <strong>pinball</strong>. Num estoque em que a falta
      custa ${FALTA} e a sobra custa ${SOBRA}, τ = 8/10 = 0,8. Compre o bastante para atender a demanda em 80% das semanas.
    </p>
    <p>
      <strong>Com o MAPE,</strong> cada caso entra com peso 1/y. Os valores pequenos pesam mais, e o melhor c desce para baixo da
      mediana. A conta está no artigo de Gneiting (2011), na lista de leituras.
    </p>
    ${figuraConstantes()}
    <p>
      Um modelo com features faz o mesmo dentro de cada grupo de casos parecidos: procura a média, a mediana ou o quantil
      daquele grupo.
    </p>
    <p class="destaque">
      🎯 Escolha a métrica <strong>antes</strong> de treinar, e treine com uma perda que peça a mesma resposta. A pergunta que
      decide é: qual erro custa dinheiro?
    </p>

    <h2>O teste real: um almoxarifado</h2>
    <p>
      No projeto guiado, um almoxarifado prevê a demanda semanal de peças de reposição. A demanda, simulada, é assimétrica: média
      ${n1(demanda.media)}, mediana ${demanda.mediana}, cerca de ${porcento(demanda.zeros)} de zeros e um pico de ${demanda.pico}
      no treino. Cada peça que falta custa R$ ${FALTA}, e cada uma que sobra, R$ ${SOBRA}.
    </p>
    <p>
      Treinamos quatro vezes o mesmo <a href="#/ml/ensembles/teoria">gradient boosting</a>, em 1.500 linhas, mudando só a perda. O
      teste tem 4.000 linhas. A tabela dá a média de 5 sorteios dos dados:
    </p>
    ${tabelaDoAlmoxarifado()}
    <ul>
      <li>
        <strong>Cada perda entrega o que pede.</strong> O modelo de MAE tem o menor MAE. O de quantil tem o menor custo. O de MSE,
        que procura a média, é o único que acerta o total.
      </li>
      <li>
        <strong>O RMSE mal separa os modelos.</strong> Ele vai de ${n2(almoxarifado.log.rmse)} a ${n2(quantil.rmse)}, e de um
        sorteio para outro varia cerca de 0,8. Enquanto isso, o modelo mais caro custa ${porcento(mae.custo / quantil.custo - 1)}
        a mais que o mais barato. Estendemos o teste a 20 sorteios: cada um dos quatro teve o menor RMSE em algum deles, e o de
        quantil teve o menor custo em todos.
      </li>
      <li>
        <strong>Os melhores em MAE e MAPE são os piores em custo.</strong> Essas duas métricas premiam quem prevê baixo, na
        mediana ou abaixo dela, e aqui a falta é o erro caro.
      </li>
      <li>
        <strong>R² baixo não é modelo inútil.</strong> Com R² de apenas ${n2(quantil.r2)}, o modelo de quantil custa
        ${porcento(1 - quantil.custo / custoSemFeatures.media)} menos que prever sempre a média, e
        ${porcento(1 - quantil.custo / custoSemFeatures.quantil)} menos que prever sempre o quantil 0,8.
      </li>
    </ul>
    ${figuraCustos()}
    <p>
      E por que o modelo de MSE não tem o menor RMSE? No treino, ele tem: ${n1(rmseNoTreino.mse)}, contra
      ${n1(rmseNoTreino.segundo)} do segundo colocado. Mas o quadrado o faz perseguir picos que são só ruído, e eles não se repetem
      no teste. Num dos 20 sorteios, o treino trouxe uma semana de ${formatar(rodadaDoPico.pico, 0)} peças. O RMSE dele no teste
      saltou para ${rodadaDoPico.mse}, e o do modelo de MAE ficou perto de ${rodadaDoPico.mae}. A perda escolhe o que prever, mas
      não protege do overfitting.
    </p>

    <h2>Custos assimétricos</h2>
    ${figuraPerdas()}
    <p>
      Errar para um lado costuma custar mais que errar para o outro. Uma peça crítica em falta paralisa a fábrica. Um plantonista a
      menos enche a sala de espera. Um servidor a menos derruba o site. Uma provisão financeira curta obriga a pedir empréstimo
      às pressas. Quase sempre dá para estimar C₁ e C₂, nem que seja por alto, e só a razão entre os dois importa. Uma estimativa
      grosseira é melhor que nenhuma: quem fica com o MSE também escolheu os custos, iguais dos dois lados, sem que ninguém
      tenha decidido isso. Converse com quem paga pelo erro.
    </p>

    <h2>A armadilha do MAPE</h2>
    <ul>
      <li>
        <strong>Os zeros.</strong> O <code>mean_absolute_percentage_error</code> do scikit-learn não reclama de y = 0. Ele divide
        por um número minúsculo e devolve um absurdo. Com reais [0, 10] e previstos [1, 10], sai cerca de 2 × 10¹⁵.
      </li>
      <li>
        <strong>O viés para baixo.</strong> Prever 10 quando saem 2 peças é um erro de 400%. Prever 2 quando saem 10 é um erro de
        80%. No projeto guiado, o valor fixo que minimiza o MAPE é ${mape.constante}, para uma demanda média de
        ${n1(demanda.media)}. Quem comprasse por ele teria peças para só ${porcento(mape.total)} da demanda.
      </li>
      <li>
        <strong>A alternativa.</strong> O <strong>WAPE</strong>, erro percentual absoluto ponderado, também é uma porcentagem, mas
        soma antes de dividir. Um zero já não quebra a conta, e os itens de mais volume pesam mais.
      </li>
    </ul>
    <div class="formula">WAPE = Σ|y − ŷ|/Σ|y|<br>= MAE/(média de |y|)</div>
    <p>
      O WAPE é o MAE dividido por uma constante, e por isso também aponta para a mediana. Ele comunica melhor que o MAE, mas leva
      à mesma decisão. Para dados no tempo, veja o MASE, em <a href="#/ml/series-temporais/teoria">Séries temporais</a>.
    </p>

    <h2>O que o R² realmente compara</h2>
    <p>Divida por n o numerador e o denominador do R², e aparecem dois conhecidos:</p>
    <div class="formula">R² = 1 − MSE/(variância de y)</div>
    <p>
      O denominador não tem nada a ver com o modelo. Ele depende de <strong>quem está no teste</strong>. Suponha que y é x mais um
      ruído de desvio padrão 10, com x espalhado por igual de 0 a 100. O melhor modelo possível prevê ŷ = x. Avalie esse mesmo
      modelo em faixas cada vez mais estreitas:
    </p>
    ${tabela(
      ['Linhas avaliadas', 'RMSE', 'R²'],
      (
        [
          [0, 100],
          [40, 60],
          [45, 55],
        ] as const
      ).map(([de, ate]) => [`x de ${de} a ${ate}`, '10', n2(r2NaFaixa(de, ate))]),
    )}
    <p>
      O erro é o mesmo, e o R² desaba, porque numa faixa estreita a média já é um bom palpite. Não compare o R² de bases
      diferentes, e desconfie do R² por segmento. O contrário também acontece: basta y variar muito para um erro inaceitável
      render um R² bonito. Na dúvida, informe o RMSE ou o MAE, nas unidades do negócio.
    </p>
    <p>
      Talvez você tenha aprendido que o R² é o quadrado da correlação entre previsto e observado. Isso vale para a regressão
      linear com intercepto, nos dados em que ela foi ajustada. No teste, não vale: a correlação perdoa o viés e a escala errada,
      e o R² cobra os dois.
    </p>

    <h2>O que a razão RMSE/MAE conta</h2>
    <p>
      Divida o RMSE pelo MAE, e você ganha um resumo da forma dos erros. A razão nunca é menor que 1, e cresce quando há erros
      extremos:
    </p>
    ${tabela(
      ['Forma dos erros', 'RMSE/MAE'],
      [
        ['Todos do mesmo tamanho', n2(1)],
        ['Normal', `${n2(Math.sqrt(Math.PI / 2))}, ou √(π/2)`],
        ['Laplace, de caudas um pouco mais pesadas', `${n2(Math.SQRT2)}, ou √2`],
        ['t de Student com 3 graus de liberdade, de caudas bem pesadas', n2(Math.PI / 2)],
        ['Normal, com 1% dos erros 20 vezes maiores', n2(razaoDaMistura)],
      ],
    )}
    <p>
      É um teste de dois segundos. No projeto guiado, o modelo com MSE dá ${n1(modeloMse.rmse)}/${n1(modeloMse.mae)} ≈
      ${n1(modeloMse.rmse / modeloMse.mae)}, muito acima do 1,25 da normal. Uns poucos casos dominam o RMSE. Vá ver quais são.
    </p>

    <h2>Treinar em log: a demanda que some</h2>
    <p>
      Com um alvo assimétrico, é comum treinar em log(y) e desfazer o log na previsão. O modelo aprende a média de log(y). Mas a
      volta não dá a média de y. Tome 1, 10 e 100: os logs na base 10 são 0, 1 e 2, com média 1, e a volta dá 10. É a mediana. A
      média é 37.
    </p>
    <p>
      Isso vale sempre que o log é simétrico. O caso clássico é a <strong>lognormal</strong>, em que ln(y) é normal, com média μ e
      desvio padrão σ:
    </p>
    <div class="formula">mediana = e<sup>μ</sup><br>média = e<sup>μ</sup>·e<sup>σ²/2</sup></div>
    <p>
      O ruído do almoxarifado tem σ = 0,8. A média é e<sup>0,32</sup> ≈ 1,38 vez a mediana, e a soma das previsões deve cobrir
      cerca de 1/1,38 ≈ 73% da demanda. No experimento, medimos ${porcento(almoxarifado.log.total)}.
    </p>
    <p>
      O conserto é multiplicar as previsões por um fator, a soma real dividida pela soma prevista, as duas
      <strong>no treino</strong>. É uma versão simples da correção de Duan (1983), chamada <em>smearing</em>. No projeto guiado, o
      fator é ${n2(log.fator)}, e o total previsto no teste vai de ${n2(log.razao)} a ${n2(log.corrigida)} do real. Se o que
      importa é o caso típico, e não o total, não há o que consertar.
    </p>

    <h2>Análise de resíduos</h2>
    <p>
      A métrica diz quanto o modelo erra. Os resíduos dizem onde. Faça sempre dois gráficos, os mesmos do
      <a href="#/ml/metricas-regressao/laboratorio">laboratório</a>:
    </p>
    <ol>
      <li><strong>Previsto × observado:</strong> os pontos devem ficar em volta da diagonal ŷ = y.</li>
      <li><strong>Resíduos × previsto:</strong> os pontos devem se espalhar em volta do zero, sem formar desenho nenhum.</li>
    </ol>
    <p>Se há um desenho, ele é uma pista:</p>
    ${tabela(
      ['Padrão nos resíduos', 'O que indica', 'O que fazer'],
      [
        [
          'Uma curva, em U ou em arco',
          'Uma relação não linear que o modelo perdeu',
          'Criar features (x², log) ou usar um modelo não linear',
        ],
        [
          'Quase todos do mesmo lado',
          'Viés: o modelo erra sempre para cima ou para baixo',
          'Rever as features e os dados; recalibrar',
        ],
        [
          'Um funil, que se abre quando ŷ cresce',
          'A variância do erro não é constante',
          'Transformar o alvo (log); usar um erro relativo',
        ],
        ['Poucos pontos muito distantes', 'Outliers ou casos especiais', 'Investigar e tratar; usar o MAE'],
      ],
    )}

    <h2>Diagnóstico de resíduos: quatro perguntas</h2>
    <p>
      Os gráficos resolvem a maioria dos casos. Mas às vezes a decisão depende de um intervalo, de um coeficiente ou de meia dúzia
      de pontos. Aí, quatro perguntas merecem resposta em números. Nenhuma métrica de erro as responde, porque todas tratam os
      resíduos como uma lista sem ordem nem contexto.
    </p>

    <h3>1. Qual a forma das caudas? O gráfico Q-Q</h3>
    <p>
      Padronize os resíduos: tire a média e divida pelo desvio padrão. Ponha-os em ordem e compare cada um com o valor que se
      esperaria, naquela posição, numa normal. Esse é o <strong>gráfico Q-Q</strong>, de quantil contra quantil. Se a forma é
      normal, os pontos seguem a diagonal. Onde saem dela, a forma é outra.
    </p>
    ${figuraQQ()}
    <p>
      A forma importa para quem usa a faixa ŷ ± 1,96 × RMSE, que promete conter 95% dos casos. Veja a probabilidade exata de um
      resíduo escapar, nas três distribuições da figura:
    </p>
    ${tabela(
      ['Forma', 'Além de ±1,96 RMSE', 'Acima / abaixo', 'Além de ±3 RMSE'],
      caudas.map((c) => [
        c.forma,
        porcento(c.acima + c.abaixo, 1),
        `${porcento(c.acima, 1)} / ${c.abaixo ? porcento(c.abaixo, 1) : '0%'}`,
        porcento(c.alemDeTres, 2),
      ]),
    )}
    <p>
      A coluna do 1,96 quase não muda, e isso engana. O problema está nos extremos, de 5 a 7 vezes mais frequentes que na normal.
      E está na direção: no caso assimétrico, todo erro que escapa da faixa escapa para o mesmo lado.
    </p>
    <p>
      No almoxarifado, com o modelo de MSE, ${porcento(acima, 1)} das semanas ficaram acima da faixa, e só ${porcento(abaixo, 1)},
      abaixo. O 1% dos piores casos concentrou ${porcento(piores.media)} do erro quadrático (média de 5 sorteios, de
      ${porcento(piores.de)} a ${porcento(piores.ate)}).
    </p>
    <p>
      Para prever, os resíduos não precisam ser normais. A normalidade importa para intervalos e testes, ainda mais com poucos
      dados. Se as caudas são pesadas, troque o ±1,96 RMSE pelos quantis de resíduos medidos fora do treino ou por modelos de
      quantil.
    </p>

    <h3>2. A variância muda? Cobertura por faixa</h3>
    <p>
      Um funil (o nome técnico é <strong>heterocedasticidade</strong>) não estraga a previsão média, mas estraga a faixa de
      incerteza. Simulamos dados com ruído proporcional a x. Uma faixa fixa de ±${n1(funil.fixa)} teve ${porcento(total.fixa)}
      de <strong>cobertura</strong>, a fração dos casos do teste que caem dentro dela. Parece ótimo, até você separar por x:
    </p>
    ${tabela(
      ['Valores de x', 'Faixa fixa', 'Faixa que cresce com x'],
      Object.entries({ '1 a 4': baixa, '4 a 7': media, '7 a 10': alta, Total: total }).map(([nome, c]) => [
        nome,
        forte(porcento(c.fixa), c === alta),
        porcento(c.crescente),
      ]),
    )}
    <p>
      A faixa fixa é larga demais onde o risco é baixo e estreita demais onde ele é alto. A outra saiu de uma regressão de |e|
      contra x, ajustada só no treino. Ela prevê o MAE em cada x. Com ruído normal, o RMSE é 1,25 vez isso, e 1,96 RMSE
      dá a faixa:
      ±${n1(funil.crescente.em2)} em x = 2 e ±${n1(funil.crescente.em9)} em x = 9. O almoxarifado também tem o seu funil. O desvio
      padrão dos resíduos é ${n1(desvio.menores)} no terço das menores previsões e ${n1(desvio.maiores)} no das maiores.
    </p>
    <p>
      O teste formal é o de <strong>Breusch-Pagan</strong>. Faça a regressão de e² contra as features e calcule n × R². Se a
      variância é constante, esse número segue uma qui-quadrado, com um grau de liberdade por feature. Nas 1.000 linhas de treino
      da simulação, deu ${funil.breuschPagan}, com p-valor perto de 10⁻³⁰. Com n grande, o teste acusa até diferenças sem
      importância. Olhe também a cobertura por faixa, que tem significado direto.
    </p>

    <h3>3. Os resíduos são independentes? Durbin-Watson</h3>
    <p>
      Se as linhas têm ordem no tempo, compare cada resíduo com o anterior. Quando o erro de hoje se parece com o de ontem, as
      diferenças são pequenas. A estatística de <strong>Durbin-Watson</strong> mede isso:
    </p>
    <div class="formula">DW = Σ(eₜ − eₜ₋₁)²/Σeₜ²<br>≈ 2·(1 − ρ)</div>
    <p>
      O ρ (rô) é a correlação entre resíduos vizinhos, ou autocorrelação. Sem ela, o DW fica perto de 2. O perigo é a falsa
      confiança. Quando as features também são correlacionadas no tempo, o que é comum, cada linha traz menos informação nova do
      que parece, e os erros padrão saem pequenos demais. Simulamos 4.000 regressões assim, de 100 linhas e inclinação
      verdadeira 1:
    </p>
    ${tabela(
      ['ρ dos erros', 'DW', 'Erro padrão informado', 'Desvio padrão real', 'Cobertura do intervalo de 95%'],
      autocorrelacao.map((a) => [
        a.rho ? n1(a.rho) : '0',
        n2(a.dw),
        n3(a.informado),
        n3(a.real),
        forte(porcento(a.cobertura), a.rho === 0.8),
      ]),
    )}
    <p>
      Com ρ = 0,8, o erro padrão informado é metade do real, e o intervalo "de 95%" acerta duas vezes em três. Em machine
      learning, o mesmo mal aparece como uma validação embaralhada que dá notas otimistas. Use a
      <a href="#/ml/validacao-cruzada/teoria">validação temporal</a> e crie features com os valores passados, as defasagens. Para
      os coeficientes, use erros padrão robustos à autocorrelação, conhecidos pela sigla HAC.
    </p>

    <h3>4. Algum ponto manda no ajuste? Alavancagem e Cook</h3>
    <p>
      Na regressão linear, cada previsão é uma combinação dos y do treino: ŷ = Hy, com H = X(XᵀX)⁻¹Xᵀ. O elemento hᵢᵢ da diagonal
      é a <strong>alavancagem</strong>, o quanto yᵢ puxa a sua própria previsão. Ela só depende de x e é maior longe dos outros
      pontos. Fica entre 0 e 1, e a sua média é p/n, em que p conta os coeficientes, com o intercepto.
    </p>
    <p>
      Um ponto de alavancagem alta atrai a reta, e assim esconde o próprio erro. Dá para saber, sem ajustar de novo, quanto a
      reta erraria se não o tivesse visto:
    </p>
    <div class="formula">resíduo sem o ponto<br>= eᵢ/(1 − hᵢᵢ)</div>
    <p>
      A <strong>distância de Cook</strong> mede quanto todas as previsões mudam se o ponto sai. Nela, s² = Σe²/(n − p) é a
      variância dos resíduos:
    </p>
    <div class="formula">Dᵢ = eᵢ²/(p·s²) × hᵢᵢ/(1 − hᵢᵢ)²</div>
    <p>Veja um exemplo com 30 pontos, um deles sozinho em x = 30:</p>
    ${figuraAlavancagem()}
    <ol>
      <li>
        <strong>Alavancagem:</strong> h = ${n3(ponto.h)}, muito acima da referência usual, o dobro da média:
        2p/n = 4/30 ≈ 0,13. Nos outros pontos, ela não passa de ${n2(Math.max(...outros.map((o) => o.h)))}.
      </li>
      <li>
        <strong>Resíduo no ajuste:</strong> ${comSinal(ponto.e)}. Parece grande, e a reta já se deslocou na direção dele.
      </li>
      <li>
        <strong>Resíduo sem o ponto:</strong> ${comSinal(ponto.e)}/(1 − ${n3(ponto.h)}) ≈ ${comSinal(ponto.e / (1 - ponto.h), 1)}.
        O ajuste escondia três quartos do erro.
      </li>
      <li>
        <strong>Distância de Cook:</strong> com s² = ${n2(s2)}, D = (${n2(ponto.e ** 2)}/${n2(2 * s2)}) ×
        (${n3(ponto.h)}/${n3((1 - ponto.h) ** 2)}) ≈ ${formatar(ponto.cook, 0)}. Nos outros pontos, ela não passa de
        ${n2(Math.max(...outros.map((o) => o.cook)))}. O costume é investigar acima de 1, ou acima de 4/n em bases maiores.
      </li>
    </ol>
    <p class="destaque">
      ⚠️ Alavancagem alta com um y dentro do padrão é um ponto útil, que confirma a reta. Com um y fora do padrão, ele muda o
      modelo. Em nenhum dos casos apague o ponto só porque o número é alto. Descubra se foi um erro de medição ou se é um caso
      real de outro tipo, como uma máquina de porte muito diferente.
    </p>
    <p>
      Essas fórmulas valem para modelos lineares. Com árvores e boosting, a pergunta é a mesma, e a resposta é na força bruta:
      retire grupos de linhas e avalie de novo, ou compare as métricas com e sem os casos suspeitos.
    </p>

    <h2>Quando usar</h2>
    <p>Responda às perguntas na ordem. O primeiro "sim" dá a métrica principal.</p>
    ${tabela(
      ['Pergunta', 'Métrica principal', 'Perda do treino'],
      [
        [forte('Errar para um lado custa mais?'), 'O custo em R$, ou a pinball', 'Quantil τ = C₁/(C₁ + C₂)'],
        [
          `${forte('A soma das previsões importa?')} Um orçamento, uma compra total.`,
          'RMSE e a razão total previsto ÷ real',
          'Quadrática',
        ],
        [forte('Um erro grande é muito pior que vários pequenos?'), 'RMSE', 'Quadrática'],
        [forte('Importa o caso típico, e não vale perseguir outliers?'), 'MAE', 'Absoluta'],
        [
          forte('Importa mais o erro relativo, e y varia muito?'),
          'RMSLE, o RMSE de log(1 + y)',
          'Quadrática no log',
        ],
        [forte('É preciso comunicar em %?'), 'WAPE, no relatório', 'A da decisão, não a do relatório'],
      ],
    )}
    <ul>
      <li>
        <strong>Informe mais de uma métrica.</strong> Um bom par é o RMSE ou o MAE, nas unidades do negócio, com o R², que compara
        com a média.
      </li>
      <li>
        <strong>Mostre o MAPE à gerência só se o alvo não tem zeros nem valores minúsculos.</strong> E não o use para escolher ou
        treinar um modelo sem entender o viés para baixo.
      </li>
      <li>
        <strong>Compare os modelos no mesmo teste,</strong> ou por validação cruzada, e sempre com um baseline, como o
        <code>DummyRegressor</code>.
      </li>
      <li>
        <strong>Olhe os resíduos e as métricas por segmento</strong> antes de confiar no número. No projeto guiado, a família de
        peças com o maior MAE é a dos ${familias.piorMae}s, que saem muito. A de maior WAPE é a dos ${familias.piorWape}s, que saem
        pouco. Qual vai pior? Depende da métrica.
      </li>
      <li>
        <strong>Dê uma faixa com cada previsão, e meça a cobertura dela.</strong> No projeto, a faixa entre os modelos dos quantis
        10% e 90% promete 80% e cobre ${porcento(cobertura)}.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>O MAE e o RMSE ficam nas unidades do negócio.</li>
          <li>O R² já traz a comparação com o baseline da média.</li>
          <li>O MAPE é intuitivo para quem não é da área.</li>
          <li>Os resíduos mostram por que o modelo erra.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Cada métrica esconde alguma coisa: o viés, os outliers, a escala.</li>
          <li>Um R² alto não garante um erro pequeno.</li>
          <li>O MAPE quebra com zeros e puxa a previsão para baixo.</li>
          <li>O MSE, em unidades ao quadrado, é difícil de ler.</li>
          <li>Nenhuma métrica pronta conhece o custo real do negócio.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Os valores reais são 10, 20, 30 e 40. O modelo previu 12, 18, 33 e 36. Os resíduos, y − ŷ, são −2, 2, −3 e 4.
    </p>
    <ol>
      <li>MAE = (2 + 2 + 3 + 4)/4 = <strong>${n2(exemplo.mae)}</strong>.</li>
      <li>
        MSE = (4 + 4 + 9 + 16)/4 = 33/4 = <strong>${n2(exemplo.mse)}</strong>, e RMSE = √${n2(exemplo.mse)} ≈
        <strong>${n2(exemplo.rmse)}</strong>.
      </li>
      <li>
        A média é ȳ = 25, e Σ(y − ȳ)² = 225 + 25 + 25 + 225 = 500. Então R² = 1 − 33/500 = <strong>${n3(exemplo.r2)}</strong>.
      </li>
      <li>
        MAPE = (2/10 + 2/20 + 3/30 + 4/40)/4 × 100 = (0,2 + 0,1 + 0,1 + 0,1)/4 × 100 = <strong>${n1(exemplo.mape)}%</strong>. O erro
        de 2 sobre o valor 10 pesa o dobro de cada um dos outros.
      </li>
      <li>WAPE = 11/100 = <strong>11%</strong>. Aqui, cada erro pesa pelo seu tamanho em unidades.</li>
    </ol>
    <p>
      Agora, uma decisão de estoque. A falta custa R$ ${FALTA} e a sobra, R$ ${SOBRA}, então τ = 0,8. Em dez semanas, a demanda
      foi de 1, 2, 3, 4, 5, 6, 7, 8, 9 e 30 peças. Quantas comprar por semana?
    </p>
    <ol>
      <li>O quantil 0,8 é <strong>8</strong>: em 80% das semanas saíram 8 peças ou menos. A média é 7,5.</li>
      ${[8, 7, 9].map(comprar)}
    </ol>
    <p>
      Comprar 8 ou 9 empata no mínimo, e comprar 7 sai mais caro. A nona peça sobra em oito semanas (R$ 16) e evita uma falta
      em duas (R$ 16). Com poucos dados, o fundo da curva de custo pode ser plano assim. O quantil é um guia, e não um número
      exato.
    </p>
    <p>Por fim, as quatro previsões do começo, num desenho:</p>
    ${figuraExemplo()}

    <h2>Como usar no scikit-learn</h2>
    <p>O código parte de um <code>modelo</code> já ajustado e dos dados separados em treino e teste, como arrays do numpy.</p>
    ${codigo(py`
      import numpy as np
      from sklearn.compose import TransformedTargetRegressor
      from sklearn.ensemble import GradientBoostingRegressor
      from sklearn.metrics import (
          mean_absolute_error, mean_squared_error, r2_score,
          mean_absolute_percentage_error, mean_pinball_loss)

      # As métricas: o real vem sempre primeiro
      previsto = modelo.predict(X_teste)
      mae = mean_absolute_error(y_teste, previsto)
      rmse = np.sqrt(mean_squared_error(y_teste, previsto))
      r2 = r2_score(y_teste, previsto)
      # A função devolve uma fração, e só serve se y não tem zeros
      mape = 100 * mean_absolute_percentage_error(y_teste, previsto)
      correlacao = np.corrcoef(y_teste, previsto)[0, 1]

      # Os resíduos
      e = y_teste - previsto
      residuo_medio = e.mean()  # perto de 0: sem viés
      # No seu computador, com o matplotlib:
      #   plt.scatter(previsto, e)           resíduos × previsto
      #   scipy.stats.probplot(e, plot=plt)  gráfico Q-Q
      fora = np.mean(np.abs(e) > 1.96 * rmse)  # repita nas previsões baixas e nas altas
      dw = np.sum(np.diff(e) ** 2) / np.sum(e ** 2)  # linhas na ordem do tempo

      # Alavancagem e Cook de um modelo linear, no treino.
      # Com one-hot, tire uma categoria, ou XᵀX não tem inversa.
      A = np.column_stack([np.ones(len(X_treino)), X_treino])
      n, p = A.shape
      inversa = np.linalg.inv(A.T @ A)
      h = np.sum((A @ inversa) * A, axis=1)  # a diagonal de H
      e_linear = y_treino - A @ (inversa @ (A.T @ y_treino))
      s2 = np.sum(e_linear ** 2) / (n - p)
      cook = e_linear ** 2 / (p * s2) * h / (1 - h) ** 2

      # O WAPE e o total
      wape = np.abs(e).sum() / np.abs(y_teste).sum()
      razao = previsto.sum() / y_teste.sum()  # perto de 1: nenhuma demanda sumiu

      # Custos assimétricos: a falta custa 8, e a sobra, 2
      quantil = GradientBoostingRegressor(loss='quantile', alpha=0.8)
      q = quantil.fit(X_treino, y_treino).predict(X_teste)
      pinball = mean_pinball_loss(y_teste, q, alpha=0.8)
      custo = np.mean(8 * np.maximum(y_teste - q, 0) + 2 * np.maximum(q - y_teste, 0))

      # Treino em log, com o total corrigido por um fator do treino
      em_log = TransformedTargetRegressor(
          GradientBoostingRegressor(), func=np.log1p, inverse_func=np.expm1)
      em_log.fit(X_treino, y_treino)
      fator = y_treino.sum() / em_log.predict(X_treino).sum()
      corrigido = fator * em_log.predict(X_teste)
    `)}
    <p>O custo é a pinball vezes C₁ + C₂, aqui 10. Minimizar um é minimizar o outro.</p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Regressão quantílica:</strong> o artigo de Koenker e Hallock (2001) é a porta de entrada. As florestas de quantis
        aparecem em <a href="#/ml/random-forest/teoria">Random Forest</a>.
      </li>
      <li>
        <strong>Perdas consistentes:</strong> Gneiting (2011) mostra que perda combina com cada resumo da distribuição, e o que dá
        errado quando não combina.
      </li>
      <li>
        <strong>Predição conforme:</strong> faixas com cobertura garantida, em média, desde que a ordem dos exemplos não importe
        (eles são permutáveis). Comece por <em>A Gentle Introduction to Conformal Prediction</em>, de Angelopoulos e Bates.
      </li>
      <li>
        <strong>Métricas de previsão:</strong> MAE, MAPE, MASE e sMAPE, lado a lado, no capítulo 5 de
        <em>Forecasting: Principles and Practice</em>.
      </li>
      <li>
        <strong>Previsões probabilísticas:</strong> o modelo entrega a distribuição inteira, e o CRPS a avalia, estendendo a
        pinball a todos os quantis.
      </li>
      <li>
        <strong>R² e inferência:</strong> o R² ajustado e os testes dos coeficientes estão em
        <a href="#/ml/regressao-linear/teoria">Regressão linear</a>.
      </li>
    </ul>
  `;
}
