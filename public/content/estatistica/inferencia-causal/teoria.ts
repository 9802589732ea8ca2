/*
 * Builds the HTML of a Portuguese lesson on estimating causal effects without a random draw, from
 * biased group comparisons through stratification, regression, propensity weighting and difference
 * in differences. Measured results come from the guided project's medidas object, are unpacked
 * once when the module loads, and reach the prose and tables through number formatters. The
 * figures come from a sibling module and are called during rendering, while the Python sample is
 * plain text handed to codigo for display. Worked examples and many round figures are typed
 * directly into the prose, so they do not follow a change in medidas.
 */
import { comSinal, formatar, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/inferencia-causal';
import { figuraControlar, figuraDifEmDif, figuraEstimativas } from './figuras';

/**
 * Display text for the reader, who must already have df and painel from the project. The outputs
 * after each print are typed by hand, so a new simulation means updating them here as well as
 * medidas. Clipping at 0.02 and 0.98 repeats the limits quoted in the overlap paragraph and caps
 * either group's weight at 1 / 0.02 = 50. np.average divides by the sum of the weights, as the
 * hand calculation does. Week 11 gives depois = 0 and week 12 gives 1. The star in the formula
 * adds both main effects plus the interaction, which is why the coefficient is called
 * adotou:depois.
 */
const EFEITOS_EM_PYTHON = py`
  import numpy as np
  import statsmodels.formula.api as smf
  from sklearn.linear_model import LogisticRegression

  # 1. Regressão com o confundidor
  modelo = smf.ols('gasto ~ aderiu + engajamento', data=df).fit()
  print(modelo.params['aderiu'])  # 20.38…

  # 2. Escore de propensão, aparado, e IPW
  X = df[['engajamento']]
  ps = LogisticRegression().fit(X, df['aderiu']).predict_proba(X)[:, 1].clip(0.02, 0.98)
  t = df['aderiu'] == 1
  com = np.average(df['gasto'][t], weights=1 / ps[t])
  sem = np.average(df['gasto'][~t], weights=1 / (1 - ps[~t]))
  print(com - sem)  # 20.09…

  # 3. Diferença em diferenças: o coeficiente da interação
  painel['depois'] = (painel['semana'] >= 12).astype(int)
  did = smf.ols('vendas ~ adotou * depois', data=painel).fit(
      cov_type='cluster', cov_kwds={'groups': painel['loja']})
  print(did.params['adotou:depois'])  # 14.42…
  print(did.conf_int().loc['adotou:depois'])  # o intervalo de 95%
`;

/**
 * Some sentences around these values hold only while the values stay in range, so reread them when
 * the simulation changes. "Mais de dois terços" needs ingenua above 60 with a true effect of 20:
 * at 64, (64 − 20) ÷ 64 is about 69%. "Mais que o dobro do efeito" needs placebo.didDiferentes
 * above 30, since the true effect there is 15. The remark that the interval barely excludes zero
 * rests on placebo.paralelas, yet no interval is read from here. propensao.maiorPeso goes into the
 * page without a formatter, unlike its neighbours, so it appears just as medidas supplies it.
 */
const { ingenua, difEngajamento, faixas, regressao, propensao, lojas, placebo } = medidas;

/** Reais como o texto os escreve, sem quebra entre o R$ e o número. */
const reais = (valor: number) => `R$&nbsp;${formatar(valor)}`;

/**
 * Rows of the stratification table, shown in this order, from the coarsest cut to the finest, so
 * the reader can follow what narrower bands do to the estimate. The first row reuses ingenua
 * because a single band holds every client: its weight is the whole sample over the whole sample,
 * 1, and the weighted result is the plain difference between groups. The labels are strings
 * because that row carries an explanation next to its number. Effects stay as raw numbers here and
 * gain the currency prefix only when the table is rendered. A new band count needs its own measure
 * in faixas.
 */
const porFaixas: [faixas: string, efeito: number][] = [
  ['1 (a comparação ingênua)', ingenua],
  ['2', faixas.com2],
  ['5', faixas.com5],
  ['20', faixas.com20],
];

/**
 * A function rather than a constant, so the template and its three figures are built anew on each
 * call, while the measures keep their load-time values. The stratification rows enter as an array
 * of html results, with no join, so the html tag has to accept arrays. Hand-worked sums must be
 * redone together with their inputs: for the kidney stones, 357 × 6,4 + 343 × 4,3 = 3759,7, and ÷
 * 700 gives 5,4; for IPW, 150 + 450 = 600 over 6,25 gives 96, and 550 + 87,5 + 160 = 797,5 over
 * 8,25 gives 96,67. The layout example's +13 equals what the sample's interaction term would
 * estimate from those four means.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Uma loja lançou um programa de fidelidade. Quem aderiu gasta, em média, R$&nbsp;64 a mais por mês do que quem não
    aderiu. O programa aumentou o gasto ou atraiu quem já gastava mais?
  </p>
  <p>
    Perguntar pela causa é perguntar "e se?". A Ana aderiu e gastou R$&nbsp;180. Quanto ela gastaria se não tivesse aderido?
    Cada cliente tem dois <strong>resultados potenciais</strong>: Y(1), com o programa, e Y(0), sem ele. O efeito do programa
    na Ana é Y(1) − Y(0).
  </p>
  <p>
    Só que um dos dois nunca acontece. A Ana aderiu, e o Y(0) dela ninguém vai ver. É o <strong>problema fundamental da
    inferência causal</strong>, descrito por Paul Holland em 1986. Por isso desistimos do efeito em cada pessoa e estimamos o
    <strong>efeito médio</strong>, a média de Y(1) − Y(0) entre todos os clientes. Em inglês, é o ATE, <em>average treatment
    effect</em>. Para chegar a ele, comparamos grupos.
  </p>
  <p>
    Num <a href="#/estatistica/testes-hipotese-ab">teste A/B</a>, a comparação é justa: o sorteio deixa os grupos parecidos em
    tudo, menos no tratamento. Esta lição é sobre o caso mais comum nas empresas, em que ninguém sorteou. Os clientes
    escolheram aderir. Um gerente escolheu quem ganhava o cupom. Algumas lojas adotaram um layout novo.
  </p>

  <h2>Intuição</h2>
  <p>A diferença entre quem aderiu e quem não aderiu tem duas partes:</p>
  <div class="formula">
    média(Y | aderiu)<br />− média(Y | não aderiu)<br />= efeito em quem aderiu<br />+ [Y(0) de quem aderiu<br />− Y(0) de quem não
    aderiu]
  </div>
  <p>
    A primeira é o que queremos saber. A segunda é o <strong>viés de seleção</strong>: o quanto os dois grupos já seriam
    diferentes sem programa nenhum. Em <a href="#/estatistica/amostragem-intervalos/teoria">Amostragem</a>, o viés de mesmo
    nome vinha de quem entra na amostra; aqui, vem de quem entra em cada grupo.
  </p>
  <p>
    O projeto guiado desta lição simula 20.000 clientes, e nele o efeito verdadeiro é de R$&nbsp;20. A comparação ingênua deu
    <strong>${reais(ingenua)}</strong>. Quem aderiu já era ${formatar(difEngajamento, 1)} desvio padrão mais engajado com o
    aplicativo, e clientes engajados gastam mais. Mais de dois terços da diferença já existiriam sem o programa.
  </p>
  <p>
    O engajamento é um <strong>confundidor</strong>: uma variável que influi no tratamento e no resultado. Se ela foi medida,
    dá para comparar clientes parecidos nela. É a ideia de quase todos os métodos desta lição. Se não foi, nenhum ajuste
    conserta a estimativa.
  </p>

  <h2>O paradoxo de Simpson</h2>
  <p>
    Em 1986, Charig e colegas compararam tratamentos para pedras nos rins. O A é a cirurgia aberta. O B entra por um pequeno corte nas
    costas. Esta é a parte dos pacientes em que cada um deu certo:
  </p>
  <table>
    <tr>
      <th>Pedras</th>
      <th>A</th>
      <th>B</th>
    </tr>
    <tr>
      <td>Pequenas</td>
      <td><strong>93,1%</strong><br />81 de 87</td>
      <td>86,7%<br />234 de 270</td>
    </tr>
    <tr>
      <td>Grandes</td>
      <td><strong>73,0%</strong><br />192 de 263</td>
      <td>68,8%<br />55 de 80</td>
    </tr>
    <tr>
      <td>Todas</td>
      <td>78,0%<br />273 de 350</td>
      <td><strong>82,6%</strong><br />289 de 350</td>
    </tr>
  </table>
  <p>
    O A é melhor nas pedras pequenas. É melhor nas grandes. E é pior no total. Quando a comparação se inverte assim ao juntar
    os grupos, temos o <strong>paradoxo de Simpson</strong>.
  </p>
  <p>
    <strong>Na mão:</strong> veja quem recebeu o quê. O A ficou com as pedras grandes, 263 de 350 pacientes. Elas dão mais
    errado com qualquer tratamento. O B ficou com as pequenas, 270 de 350. O tamanho da pedra pesa na escolha do tratamento e
    no resultado: é um confundidor.
  </p>
  <p>
    Para descontá-lo, compare dentro de cada tamanho e pondere pelo número de pacientes. São 357 com pedras pequenas, em que o A
    ganha por 6,4 pontos, e 343 com grandes, em que ganha por 4,3:
  </p>
  <div class="formula">(357 × 6,4 + 343 × 4,3) ÷ 700<br />= +5,4 pontos para o A</div>
  <p>
    O total dizia −4,6. No <a href="#/estatistica/inferencia-causal/laboratorio">laboratório</a>, você decide quem recebe o tratamento.
    A comparação ingênua muda de sinal, e a ajustada fica onde está.
  </p>

  <h2>O que controlar, e o que não</h2>
  <p>
    <strong>Controlar</strong> uma variável é comparar só quem é igual nela. Controlar tudo parece prudente, mas estraga a
    estimativa quando a variável vem depois do tratamento. O que importa é de onde vêm as setas.
  </p>
  ${figuraControlar()}
  <ul>
    <li>
      <strong>Confundidor:</strong> causa o tratamento e o resultado. Controle. No projeto, controlar o engajamento levou a
      estimativa de ${reais(ingenua)} para ${reais(regressao.comEngajamento)}.
    </li>
    <li>
      <strong>Mediador:</strong> o tratamento o causa, e ele causa o resultado. Não controle se quer o efeito total. O programa
      dá cupons, e os cupons aumentam o gasto. Comparar só clientes com o mesmo uso de cupons apagaria um dos caminhos por que o
      programa funciona.
    </li>
    <li>
      <strong>Colisor:</strong> o tratamento e o resultado o causam. Não controle. No projeto, vira VIP quem gasta muito e
      parte de quem aderiu. Com o VIP na regressão, a estimativa caiu para ${reais(regressao.comVip)}.
    </li>
  </ul>
  <p>
    O colisor é o mais traiçoeiro. Olhe só os VIPs: quem não aderiu precisou gastar muito para chegar lá. Quem aderiu pode ter
    chegado por sorteio, gastando pouco. Entre eles, o programa parece valer menos do que vale.
  </p>
  <p>
    Uma regra prática: controle o que foi medido <strong>antes</strong> do tratamento e pode influir na escolha e no resultado.
    Desconfie de tudo o que veio depois. O diagrama de setas, que se chama <strong>DAG</strong>, obriga a escrever o que você
    está supondo. É ele que se discute com quem conhece o negócio.
  </p>

  <h2>Ajuste: estratificar e regredir</h2>
  <p>
    <strong>Estratificar</strong> é o que fizemos com as pedras. Corte o confundidor em faixas, compare dentro de cada uma e
    pondere pelo tamanho dela. Com faixas largas, sobra diferença de engajamento lá dentro, e sobra viés:
  </p>
  <table>
    <tr>
      <th>Faixas de engajamento</th>
      <th>Efeito estimado</th>
    </tr>
    ${porFaixas.map(
      ([quantas, efeito]) => html`
        <tr>
          <td>${quantas}</td>
          <td>${reais(efeito)}</td>
        </tr>
      `,
    )}
  </table>
  <p>
    A <strong>regressão</strong> ajusta de uma vez. Em gasto = b₀ + b₁ × aderiu + b₂ × engajamento, o b₁ compara clientes com o
    mesmo engajamento. Ele deu ${reais(regressao.comEngajamento)}. A regressão supõe que a relação com o confundidor está bem
    descrita, e aqui ela é mesmo uma reta. Se for uma curva, ponha termos não lineares. O método da próxima seção não precisa
    descrever o gasto, mas precisa descrever bem a escolha.
  </p>
  <p>
    Todos esses caminhos supõem que <strong>todos os confundidores foram medidos</strong>. Em inglês, é a <em>ignorability</em>.
    Nenhuma conta com os dados testa isso. O que a defende é saber como a escolha foi feita. O que leva um cliente a aderir?
    Quem decidiu quem ganhava o cupom, e olhando o quê?
  </p>

  <h2>O escore de propensão</h2>
  <p>
    Em vez de modelar o gasto, modele a escolha. O <strong>escore de propensão</strong>, ps, é P(tratamento | confundidores): a
    chance de um cliente como aquele aderir. Em 1983, Rosenbaum e Rubin mostraram que basta comparar clientes com o mesmo escore, por mais
    confundidores que haja. Com ele, dá para:
  </p>
  <ul>
    <li>formar pares, cada tratado com um não tratado de escore parecido;</li>
    <li>estratificar pelo escore;</li>
    <li>ponderar.</li>
  </ul>
  <p>
    A <strong>ponderação pelo inverso da propensão</strong>, ou IPW, dá peso 1 ÷ ps a cada tratado e 1 ÷ (1 − ps) a cada não
    tratado. Um tratado com escore 0,2 é raro: de cada 5 clientes como ele, só 1 adere. Então ele conta por 5.
  </p>
  <p>
    <strong>Na mão:</strong> cinco clientes. Dois aderiram, com escores 0,8 e 0,2, e gastaram R$&nbsp;120 e R$&nbsp;90. Três não
    aderiram, com escores 0,8, 0,2 e 0,5, e gastaram R$&nbsp;110, R$&nbsp;70 e R$&nbsp;80.
  </p>
  <div class="formula">
    aderiram: pesos 1,25 e 5<br />(1,25 × 120 + 5 × 90) ÷ 6,25<br />= 96,00<br /><br />não aderiram: pesos 5, 1,25 e 2<br />(5 × 110 + 1,25 × 70 + 2 × 80)<br />÷ 8,25 = 96,67
  </div>
  <p>As médias simples eram 105 e 86,67. O exemplo mostra só a conta: com cinco clientes, o resultado não estima nada.</p>
  <p>
    <strong>Sobreposição:</strong> o método precisa de tratados e não tratados em toda altura do escore. No projeto,
    ${porcento(propensao.extremos, 1)} dos clientes tinham escore abaixo de 0,02 ou acima de 0,98. Um deles pesava
    ${propensao.maiorPeso}, e o IPW deu ${reais(propensao.ipw)}. Com o escore aparado, preso entre 0,02 e 0,98
    (ninguém é descartado, ao contrário da média aparada), deu
    ${reais(propensao.aparado)}. Aparar reduz a oscilação, mas cria um pequeno viés: em 200 sorteios, o erro médio empatou. Um
    peso enorme avisa que quase não há gente parecida do outro lado. Ali, a estimativa é um
    palpite a partir de poucos clientes.
  </p>
  ${figuraEstimativas()}

  <h2>Diferença em diferenças</h2>
  <p>
    Às vezes um grupo muda num certo momento, o outro não, e há dados de antes e de depois. Então compare as mudanças:
  </p>
  <div class="formula">DiD = (depois − antes)<br />de quem adotou<br />− (depois − antes)<br />de quem não adotou</div>
  <p>
    A primeira subtração tira o que é fixo em cada loja, como o tamanho. A segunda tira o que muda para todas ao mesmo tempo,
    como o Natal. No projeto, 20 de 60 lojas adotaram um layout novo na semana 12, e o efeito verdadeiro é de +15 vendas por
    semana:
  </p>
  <table>
    <tr>
      <th>Comparação</th>
      <th>Estimativa</th>
      <th>O que atrapalha</th>
    </tr>
    <tr>
      <td>Quem adotou contra as outras, depois</td>
      <td>${comSinal(lojas.contraAsOutras, 1)}</td>
      <td>Quem adotou já era maior</td>
    </tr>
    <tr>
      <td>Antes e depois, em quem adotou</td>
      <td>${comSinal(lojas.antesEDepois, 1)}</td>
      <td>As vendas de todas cresceram</td>
    </tr>
    <tr>
      <td>Diferença em diferenças</td>
      <td><strong>${comSinal(lojas.did, 1)}</strong></td>
      <td>Supõe tendências paralelas</td>
    </tr>
  </table>
  <p>
    <strong>Tendências paralelas</strong> quer dizer que, sem o layout, os dois grupos teriam evoluído igual. Não dá para provar,
    porque esse "sem" não aconteceu. Mas o passado dá uma pista, com um <strong>placebo</strong>. Use só as semanas 0 a 11 e finja
    que a mudança veio na 6. O efeito tem que dar perto de zero.
  </p>
  <p>
    Deu ${comSinal(placebo.paralelas, 1)}. O intervalo de 95% exclui o zero por pouco, mas é um alarme falso: aqui, os
    ritmos são mesmo iguais. Em outra simulação, em que as lojas que adotaram já cresciam mais depressa, o placebo deu
    ${comSinal(placebo.diferentes, 1)}. Nela, a diferença em diferenças de verdade deu ${comSinal(placebo.didDiferentes, 1)},
    mais que o dobro do efeito. Antes de qualquer conta, desenhe as médias semanais dos dois grupos: ritmos diferentes aparecem a
    olho nu.
  </p>
  <p>
    Olhar semana a semana mostra também efeitos que mudam com o tempo, como o efeito novidade de um teste A/B. Calcule o efeito em
    cada semana desde a mudança e veja se ele dura ou se apaga. É o <strong>estudo de evento</strong>.
  </p>

  <h2>Outras ferramentas, em uma linha</h2>
  <ul>
    <li>
      <strong>Regressão descontínua:</strong> um corte decide o tratamento, como crédito a partir de 700 pontos; compare quem ficou
      logo acima com quem ficou logo abaixo.
    </li>
    <li>
      <strong>Variável instrumental:</strong> algo muda a chance do tratamento e não toca o resultado por outro caminho, como um
      sorteio de convites ou, às vezes, a distância até a loja.
    </li>
    <li>
      <strong>Controle sintético:</strong> só uma cidade ou um país foi tratado; combine os outros de modo a imitar a trajetória dele
      antes da mudança.
    </li>
  </ul>

  <h2>Em ML: prever não é intervir</h2>
  <p>
    Um modelo de churn diz quem vai cancelar. Não diz quem ficaria se ganhasse um desconto. As duas listas podem ser bem
    diferentes. Há quem vá embora de qualquer jeito e quem fique de qualquer jeito, e nos dois o desconto é dinheiro perdido.
  </p>
  <p>
    Em quem a ação funciona é a pergunta dos modelos de <strong>uplift</strong>, que estimam um efeito para cada tipo de cliente.
    Eles são treinados com dados de um experimento ou, sem ele, com os ajustes desta lição.
  </p>
  <p>
    A <a href="#/ml/explicabilidade">importância de uma feature</a> tem o mesmo limite. Ela mede o quanto o modelo usa a variável, e
    não o que acontece se você mudar a variável no mundo.
  </p>

  <h2>Qual método, por perguntas</h2>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Se sim</th>
      <th>Se não</th>
    </tr>
    <tr>
      <td>1. Dá para sortear quem recebe?</td>
      <td>Faça um teste A/B. É o melhor caminho.</td>
      <td>Vá para a 2.</td>
    </tr>
    <tr>
      <td>2. Um grupo mudou num momento e outro não, e há dados de antes?</td>
      <td>Diferença em diferenças, com um placebo no período anterior.</td>
      <td>Vá para a 3.</td>
    </tr>
    <tr>
      <td>3. Um corte numa pontuação decidiu o tratamento?</td>
      <td>Regressão descontínua.</td>
      <td>Vá para a 4.</td>
    </tr>
    <tr>
      <td>4. O que decidiu o tratamento foi medido antes dele?</td>
      <td>Regressão ou escore de propensão (IPW, pares). Confira a sobreposição.</td>
      <td>Não afirme causa. Descreva a associação e diga o que falta medir.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Para avaliar o que já aconteceu:</strong> um programa aberto a quem quis, uma campanha em que o gerente escolheu os
      clientes, uma mudança em só algumas lojas.
    </li>
    <li>
      <strong>Quando o sorteio é impossível, caro ou antiético:</strong> preços em lojas físicas, regras que valem para todos os
      funcionários, tratamentos médicos.
    </li>
    <li>
      <strong>Para desconfiar de um painel:</strong> "quem usa a função nova fica mais tempo" quase sempre inclui gente que ficaria
      de qualquer jeito.
    </li>
    <li>
      <strong>Antes de transformar uma previsão em decisão:</strong> quem o modelo aponta nem sempre é quem a ação muda.
    </li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Responde a perguntas de causa com dados que já existem.</li>
        <li>Obriga a escrever as suposições: o diagrama, as tendências paralelas.</li>
        <li>O placebo e a sobreposição testam parte delas.</li>
        <li>As contas são simples: regressão, pesos, diferenças de médias.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Depende de suposições que os dados não confirmam.</li>
        <li>Um confundidor que ninguém mediu estraga qualquer ajuste.</li>
        <li>Controlar a variável errada, um colisor ou um mediador, cria viés.</li>
        <li>Com pouca sobreposição, pesos extremos deixam a estimativa instável.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Uma rede mudou o layout de algumas lojas. Estas são as vendas médias por semana, nas 4 semanas antes da mudança e nas 4 depois:
  </p>
  <table>
    <tr>
      <th>Lojas</th>
      <th>Antes</th>
      <th>Depois</th>
    </tr>
    <tr>
      <td>Adotaram</td>
      <td>520</td>
      <td>548</td>
    </tr>
    <tr>
      <td>Não adotaram</td>
      <td>380</td>
      <td>395</td>
    </tr>
  </table>
  <ol>
    <li>
      <strong>Comparar os grupos depois:</strong> 548 − 395 = +153. Mistura o efeito com o tamanho das lojas, que já se distanciavam
      em 140 antes.
    </li>
    <li>
      <strong>Comparar antes e depois:</strong> 548 − 520 = +28. Mistura o efeito com o crescimento de todas as lojas.
    </li>
    <li><strong>O crescimento sem o layout:</strong> nas que não adotaram, 395 − 380 = +15.</li>
    <li>
      <strong>A diferença em diferenças:</strong> 28 − 15 = <strong>+13 por semana</strong>, se as que adotaram também fossem crescer
      15 sem o layout.
    </li>
    <li>
      <strong>A conferência:</strong> os dois grupos cresciam no mesmo ritmo nas semanas anteriores? Se as que adotaram já cresciam 10 a
      mais por mês, quase todos os +13 são tendência.
    </li>
  </ol>
  ${figuraDifEmDif()}

  <h2>Como usar no scikit-learn</h2>
  <p>
    O escore de propensão é uma classificação comum, e a diferença em diferenças, uma regressão com uma interação. Para a regressão,
    use o <code>statsmodels</code>, que dá também os intervalos. Ele não roda nos exercícios daqui: instale-o no seu computador. As
    tabelas <code>df</code> e <code>painel</code> são as do projeto.
  </p>
  ${codigo(EFEITOS_EM_PYTHON)}
  <p class="destaque">
    <strong>Na diferença em diferenças, agrupe o erro padrão por loja</strong> (<code>cov_type='cluster'</code>). As semanas de uma
    loja não são independentes, como não eram os clientes de uma mesma loja em
    <a href="#/estatistica/amostragem-intervalos">Amostragem e intervalos de confiança</a>. Sem isso, o intervalo sai errado, para mais ou para menos. Com as lojas do projeto, sai largo demais: a diferença de tamanho
    entre elas conta como ruído, embora se cancele entre o antes e o depois.
  </p>
  <p>
    Em trabalhos maiores, duas bibliotecas organizam o diagrama, os estimadores e os testes de robustez: <strong>DoWhy</strong> e
    <strong>EconML</strong>.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>O livro de referência:</strong> <em>Causal Inference: What If</em>, gratuito. Comece pelas partes I e II.
    </li>
    <li>
      <strong>Com código:</strong> <em>Causal Inference for The Brave and True</em>, em Python, e <em>The Mixtape</em>, que cobre
      diferença em diferenças, regressão descontínua e controle sintético.
    </li>
    <li>
      <strong>Diagramas causais:</strong> <em>The Book of Why</em>, de Judea Pearl e Dana Mackenzie (2018), dá a intuição dos DAGs sem
      exigir matemática.
    </li>
    <li>
      <strong>Os artigos:</strong> o de Holland (1986), sobre os resultados potenciais, e o de Rosenbaum e Rubin (1983), sobre o escore
      de propensão.
    </li>
  </ul>
`;
