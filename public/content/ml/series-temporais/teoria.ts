/*
 * Builds the Portuguese HTML text of a lesson on time series forecasting, from intuition and
 * baselines through validation, relative targets and prediction intervals to scikit-learn code.
 * The numbers come from two sources: a small shop with two weeks of sales, whose forecasts and
 * errors are computed here as the text is built, and simulated factories, whose results arrive
 * already measured in medidas, vinteFabricas and duzentasFabricas. The functions here keep no
 * state and train no model; they read those values, round them with the formatting helpers and
 * place them inside fixed prose, tables and figures. Much of that prose states conclusions and
 * hand-worked sums about the interpolated numbers, so the data and the sentences around it have to
 * change together.
 */
import { formatar, n1, n2, porcento } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import { mae, mape, previsaoIngenua, previsaoSazonal } from '../../../src/labs/math/series';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/series-temporais';
import { DIAS, duzentasFabricas, loja, vinteFabricas } from './dados';
import {
  figuraAlvoRelativo,
  figuraComponentes,
  figuraDuasSemanas,
  figuraFolds,
  figuraPesos,
  figuraValidacao,
} from './figuras';

/** Os primeiros dias da segunda semana da loja, como linhas de uma tabela de features. */
function tabelaDeLags(): string {
  // The two weeks are joined so that a row of week two can look back into week one with plain
  // index arithmetic. For i = 7 the row is day 8: its target is the first test value, lag_1 is
  // vendas[6], the last training day, and lag_7 is vendas[0]. The mean uses slice(i - 7, i), whose
  // end is exclusive, so day 8 averages days 1 to 7 and its own sales stay out, which is the
  // golden rule the text states right after the table. An i below 7 would have no lag_7, and i % 7
  // gives the right weekday only while the series starts on the first entry of DIAS.
  const vendas = [...loja.treino, ...loja.teste];
  return tabela(
    [
      'Dia',
      'Vendas (alvo)',
      '<code>lag_1</code> (ontem)',
      '<code>lag_7</code> (semana passada)',
      '<code>media_7</code> (7 dias até ontem)',
      'Dia da semana',
    ],
    [7, 8, 9].map((i) => [
      ...[i + 1, vendas[i], vendas[i - 1], vendas[i - 7]].map(String),
      n1(media(vendas.slice(i - 7, i))),
      DIAS[i % 7]!,
    ]),
  );
}

/**
 * Everything the worked example needs is computed before the template, because the same forecasts
 * serve several places: the lists of errors, both MAEs, the MAPE and the ratio between the
 * baselines. Computing them once keeps those figures consistent with each other. The shop
 * forecasts are made from the training week alone and scored on the test week, so the example
 * obeys the rule it teaches. Factory results are only read and formatted, with small divisions
 * such as ridge.teste / sazonal.teste done in place. The result depends on imported data alone,
 * since the function takes no arguments.
 */
export function teoria(): string {
  // These are the measurements of the single factory of the guided project; ingenua, mase and
  // janelas are read straight from medidas further down. Two ratios look alike but have different
  // denominators: the MASE is explained as ridge.teste over sazonal.treino, while the plain ratio
  // divides by sazonal.teste, so they must not be swapped. Values in teto and feriadoNoDomingo
  // such as maiorDoTreino, real and log are printed without a formatter, so they have to arrive
  // ready for display. The sentences around them are fixed: if r365 stopped being lower than r364,
  // for instance, the text about the correlation falling would no longer hold.
  const { autocorrelacao, passeios, sazonal, ridge, teto, feriadoNoDomingo, faixa } = medidas;
  // The shop is meant to be checked by hand, so its numbers also appear typed into the prose: the
  // naive forecast of 25, the sums 63 and 11, the divisor 7 and the fractions 1/11, 1/13, 1/12,
  // 1/14, 2/22, 3/33 and 2/27. Changing a sale in either week means redoing those by hand, since
  // only the interpolated results follow the data. Each week also fills one row under the DIAS
  // headings, so it needs one value per weekday, in the same order. tabelaDeLags reads the same
  // shop on its own.
  const { treino, teste } = loja;
  // Both forecasts see only the first week and cover all seven days of the second in one go, as if
  // made on the Sunday in between. The naive one repeats the last sale, 25, seven times; the
  // seasonal one copies the last cycle, which here is the whole training week. Period and horizon
  // are both 7 in the seasonal call, so a longer test week would need only the horizon changed.
  // Neither baseline is updated with test values, unlike lag_7 and lag_1 in the Python sample,
  // which move forward with the real sales day by day.
  const [prevIngenua, prevSazonal] = [previsaoIngenua(treino, 7), previsaoSazonal(treino, 7, 7)];
  // The real values go first, then the forecast. For the MAE the order makes no difference,
  // because |a − b| equals |b − a|, but the later mape call follows the same order and there it
  // matters, as each error is divided by the real value. The naive MAE is 63 ÷ 7 = 9 and is
  // printed as it is, which reads well only because the division is exact. The seasonal one is 11
  // ÷ 7 = 1.571…, so it goes through n2. The ratio is taken from the unrounded values, 9 ÷ 1.571…
  // ≈ 5.7, which supports the words "quase seis vezes".
  const [maeIngenua, maeSazonal] = [mae(teste, prevIngenua), mae(teste, prevSazonal)];
  // Lists the absolute errors day by day so the reader can add them up and reach the MAE shown
  // beside them. Against 25, the test week 11, 13, 12, 14, 22, 33, 27 gives 14, 12, 13, 11, 3, 8,
  // 2, which sum to 63; against week one the list is 1, 1, 1, 1, 2, 3, 2, which sums to 11. The
  // forecast must be at least as long as the test week: the exclamation mark only quiets the type
  // checker, and a missing day would show up as NaN in the text. No rounding is applied, which
  // suits whole-number sales.
  const erros = (previsao: number[]) => teste.map((real, i) => Math.abs(real - previsao[i]!)).join(', ');

  // Expressions in the template are evaluated from top to bottom on each call, figures and tables
  // included. In the window table, "as const" keeps 90 to 730 and 'tudo' as literal keys, and each
  // one must exist in both medidas.janelas and vinteFabricas.janelas. The calibration table takes
  // its row order from the object literal; a purely numeric label would jump to the front. Phrases
  // like "em todas as" before a count hold only while that count covers all the factories. In the
  // Python samples, f-string braces stay plain text because no dollar sign precedes them; adding
  // one would make TypeScript evaluate the contents.
  return html`
    <h2>O que é</h2>
    <p>
      As vendas de cada dia, o consumo de energia de cada hora, a inflação de cada mês. Uma medida anotada em intervalos
      regulares é uma <strong>série temporal</strong>. A pergunta de costume é a <strong>previsão</strong>: dado o que aconteceu
      até hoje, quanto será amanhã, ou na semana que vem?
    </p>
    <p>Parece uma regressão comum, mas aqui a ordem das linhas importa. Isso muda três hábitos:</p>
    <ul>
      <li><strong>Nada de embaralhar.</strong> O teste é sempre o fim da série, porque o modelo vai ser usado no futuro.</li>
      <li>
        <strong>A validação cruzada vira validação no tempo.</strong> Cada fold treina no passado e é medido no que vem depois.
      </li>
      <li>
        <strong>As features saem da própria série</strong>, como os valores anteriores e as suas médias, e do calendário.
      </li>
    </ul>
    <p>
      Dois casos acompanham o artigo. Uma loja pequena serve para as contas à mão. Uma fábrica simulada, a do projeto guiado,
      precisa prever todo domingo quantos megawatts-hora (MWh) vai gastar em cada dia da semana seguinte.
    </p>

    <h2>Intuição</h2>
    <p>Olhe as vendas de uma loja por dois meses, e três coisas aparecem:</p>
    <ul>
      <li>a <strong>tendência</strong>, a subida ou a descida lenta do nível;</li>
      <li>a <strong>sazonalidade</strong>, um desenho que se repete com período fixo, como a semana ou o ano;</li>
      <li>o <strong>ruído</strong>, o que sobra depois das duas.</li>
    </ul>
    ${figuraComponentes()}
    <p>
      Dá para prever sem modelo nenhum. A previsão <strong>ingênua</strong> repete o último valor. A <strong>sazonal</strong>
      repete o último ciclo, de m valores: em dados diários com padrão semanal, m = 7. A <strong>média móvel</strong> usa a média
      dos últimos k valores. Chamando de y<sub>t</sub> o valor do dia t e de ŷ<sub>t</sub> a previsão dele:
    </p>
    <div class="formula">
      ingênua: ŷ<sub>t</sub> = y<sub>t−1</sub><br>sazonal: ŷ<sub>t</sub> = y<sub>t−m</sub><br>média móvel:<br>ŷ<sub>t</sub> =
      (y<sub>t−1</sub> + … + y<sub>t−k</sub>) ÷ k
    </div>
    <p>
      São os <strong>baselines</strong>, as previsões que todo modelo tem de vencer. Vamos medi-los pelo <strong>MAE</strong>, o
      erro absoluto médio: a média da distância entre o real e o previsto. No laboratório desta lição, você os compara numa mesma
      série.
    </p>
    <p>
      Para usar machine learning, transforme a série numa tabela. Cada dia é uma linha, e o passado dele vira colunas. O valor de
      k dias antes se chama <strong>lag</strong> k, ou defasagem. Se a loja vendeu ${treino.join(', ')} na primeira semana, a segunda começa
      assim:
    </p>
    ${tabelaDeLags()}
    <p class="destaque">
      ⚠️ A regra de ouro: uma feature só pode usar <strong>o que se sabia na hora da previsão</strong>. Uma média centrada, com
      três dias antes e três depois, quebra a regra. Padronizar com a média da série inteira também. Isso é
      <strong>vazamento</strong>: o futuro entra na tabela, e o erro medido deixa de ser confiável.
    </p>
    <p>A mesma regra vale para a validação. Em cada fold, o treino termina antes de o teste começar.</p>
    ${figuraFolds()}

    <h2>Autocorrelação: a série conversa consigo mesma</h2>
    <p>
      Quais lags vale a pena usar? Ponha a série ao lado de uma cópia dela, deslocada k passos, e calcule a correlação de
      Pearson entre as duas. Essa é a <strong>autocorrelação</strong> de ordem k:
    </p>
    <div class="formula">r<sub>k</sub> = corr(y<sub>t</sub>, y<sub>t−k</sub>)</div>
    <p>Na série 10, 12, 11, 13, com k = 1:</p>
    <ol>
      <li>Os dias de "ontem" são 10, 12 e 11, com média 11. Os desvios são −1, +1 e 0.</li>
      <li>Os dias de "hoje" são 12, 11 e 13, com média 12. Os desvios são 0, −1 e +1.</li>
      <li>Os produtos dos desvios somam 0 − 1 + 0 = −1. Os quadrados somam 2 de cada lado.</li>
      <li>Então r₁ = −1 ÷ √(2 × 2) = <strong>−0,5</strong>. O sinal negativo é o do zigue-zague: depois de subir, desce.</li>
    </ol>
    <p>
      No consumo da fábrica, r₁ = ${n2(autocorrelacao.r1)}, r₇ = ${n2(autocorrelacao.r7)} e r₃₆₄ = ${n2(autocorrelacao.r364)}.
      Ontem diz pouco, porque o consumo despenca no fim de semana: a segunda-feira não se parece com o domingo. O mesmo dia da
      semana passada diz muito, e o do ano passado também. Repare que são 364 dias, 52 semanas exatas. Com 365, o dia da semana
      muda, e a correlação cai para ${n2(autocorrelacao.r365)}.
    </p>
    <p>
      O gráfico de r<sub>k</sub> contra k é a <strong>ACF</strong>, a função de autocorrelação. Junto com o da própria série, é o
      primeiro a olhar. Picos em 7, 14 e 21 denunciam a sazonalidade semanal. Uma queda lenta denuncia a tendência. Muitas
      bibliotecas usam na conta a média e a variância da série inteira; quando k é pequeno perto do tamanho dela, dá quase o
      mesmo.
    </p>

    <h2>Estacionariedade e a correlação que não existe</h2>
    <p>
      Uma série é <strong>estacionária</strong> quando a média, a variância e as autocorrelações não mudam com o tempo. Um pedaço
      do começo se parece com um pedaço do fim. Uma série com tendência não é assim. Um <strong>passeio aleatório</strong>, que a
      cada dia soma um passo sorteado ao valor de ontem, também não: ele se afasta da origem sem ter para onde voltar.
    </p>
    <p>
      Em 1974, Granger e Newbold mostraram o perigo. A regressão de um passeio aleatório sobre outro, sem ligação nenhuma entre
      eles, costuma sair "significativa". É a <strong>regressão espúria</strong>.
    </p>
    <p>
      No projeto, você repete a experiência com mil pares de passeios independentes, de 500 passos cada. Um teste de
      significância a 5% deveria acusar 5% dos pares. Ele acusa <strong>${porcento(passeios.niveis, 1)}</strong>, e o |r| mediano
      é ${n2(passeios.mediana)}. O teste supõe 500 observações independentes, mas cada ponto de um passeio é quase a cópia do
      anterior. Basta os dois terem andado por um bom tempo, cada um para o seu lado, e a correlação aparece.
    </p>
    <p>
      Troque cada série pelas suas <strong>diferenças</strong>, quanto ela mudou de um dia para o outro. Os pares acusados caem
      para <strong>${porcento(passeios.diferencas, 1)}</strong>. Esse é o remédio, e ele tem três formas:
    </p>
    <ul>
      <li>a diferença, y<sub>t</sub> − y<sub>t−1</sub>, tira o nível;</li>
      <li>a diferença sazonal, y<sub>t</sub> − y<sub>t−7</sub>, tira também o desenho da semana;</li>
      <li>a razão, y<sub>t</sub> ÷ média recente, serve quando as oscilações crescem junto com o nível.</li>
    </ul>

    <h2>Suavização exponencial</h2>
    <p>
      A previsão ingênua acredita só em ontem. A média móvel acredita igualmente em vários dias. A
      <strong>suavização exponencial simples</strong> fica no meio: mistura o valor que acabou de chegar com a previsão que havia
      para ele.
    </p>
    <div class="formula">ŷ<sub>t+1</sub> = α·y<sub>t</sub> + (1 − α)·ŷ<sub>t</sub></div>
    <p>
      O α (alfa) fica entre 0 e 1. Perto de 1, a previsão reage depressa e persegue o ruído. Perto de 0, é calma e chega atrasada
      às mudanças. Substitua ŷ<sub>t</sub> pela mesma fórmula, várias vezes, e aparece uma média ponderada de todo o passado. A
      cada passo para trás, o peso é multiplicado por 1 − α:
    </p>
    <div class="formula">
      ŷ<sub>t</sub> = α·y<sub>t−1</sub> + α(1 − α)·y<sub>t−2</sub><br>+ α(1 − α)²·y<sub>t−3</sub> + …
    </div>
    ${figuraPesos()}
    <p>À mão, com α = 0,5 e a série 10, 12, 11, 15. A primeira previsão é o primeiro valor, 10.</p>
    <ol>
      <li>Chega 10, e a previsão continua em 10.</li>
      <li>Chega 12: 0,5 × 12 + 0,5 × 10 = 11.</li>
      <li>Chega 11: 0,5 × 11 + 0,5 × 11 = 11.</li>
      <li>Chega 15: 0,5 × 15 + 0,5 × 11 = <strong>13</strong>, a previsão do quinto dia.</li>
    </ol>
    <p>
      Os pesos confirmam: 0,5 × 15 + 0,25 × 11 + 0,125 × 12 + 0,125 × 10 = 13. O primeiro valor fica com o peso que falta para
      somar 1.
    </p>
    <p>
      Essa versão só acompanha o nível. O método de <strong>Holt</strong> suaviza também a inclinação, para seguir uma tendência.
      O de <strong>Holt-Winters</strong> acrescenta a sazonalidade. Já o <strong>ARIMA</strong> tira diferenças até a série ficar
      estacionária e a prevê pelos próprios lags e pelos erros anteriores.
    </p>
    <p>
      Esses modelos estatísticos são ajustados a uma série de cada vez. Um modelo de machine learning pode ser
      <strong>global</strong>: um só, treinado com as linhas de milhares de séries. Quem ganha depende dos dados. Na competição
      M4, com 100 mil séries variadas, as combinações de métodos estatísticos ocuparam a maior parte do topo, atrás de um híbrido
      de suavização exponencial e rede neural. Na M5, com vendas de produtos de uma mesma rede, preços e calendário, venceu o
      boosting com lags, um conjunto de árvores em que cada uma corrige as anteriores.
    </p>

    <h2>O horizonte decide as features</h2>
    <p>
      No domingo, a fábrica prevê a sexta-feira. O <code>lag_1</code> da sexta é o consumo da quinta, que ainda não aconteceu. Na
      tabela histórica a coluna está preenchida, e nada avisa do erro. A distância entre a hora da previsão e o dia previsto é o
      <strong>horizonte</strong>, e há três jeitos de respeitá-lo:
    </p>
    <ul>
      <li>
        <strong>Direto, com um modelo só.</strong> Use apenas lags maiores ou iguais ao maior horizonte. É o jeito do projeto:
        para 7 dias, lags de 7 em diante. É simples, mas a previsão da segunda-feira desperdiça os seis dias mais recentes.
      </li>
      <li>
        <strong>Um modelo por horizonte.</strong> O de amanhã usa o lag 1; o de depois de amanhã, do lag 2 em diante. Nada se
        desperdiça, mas são sete modelos para manter.
      </li>
      <li>
        <strong>Recursivo.</strong> Preveja amanhã e use a previsão como <code>lag_1</code> do dia seguinte. Um modelo serve para
        qualquer horizonte, mas cada erro passa adiante.
      </li>
    </ul>
    <p>
      Feriados e dias da semana se conhecem de antemão e sempre podem entrar. Com a temperatura, cuidado: no domingo só existe a
      previsão do tempo. O projeto usa a temperatura real, como se essa previsão não errasse.
    </p>
    <p>Os baselines jogam com a mesma regra. No teste da fábrica, novembro e dezembro de 2025:</p>
    ${tabela(
      ['Previsão feita no domingo', 'MAE (MWh por dia)'],
      [
        ['Ingênua: repetir o domingo a semana toda', n1(medidas.ingenua)],
        ['Sazonal: o mesmo dia da semana passada', n1(sazonal.teste)],
        ['Ridge com lags ≥ 7, calendário e temperatura', n1(ridge.teste)],
      ],
    )}
    <p>
      O Ridge é uma regressão linear com penalidade nos pesos. Ao lado da ingênua, que repete o dia mais fraco da semana, ele
      parece um milagre. A comparação justa é com a sazonal: ele erra ${n2(ridge.teste / sazonal.teste)} do que ela erra. O MASE,
      uma razão parecida que o exemplo resolvido explica, é ${n2(medidas.mase)}.
    </p>

    <h2>Validar sem olhar o futuro</h2>
    <p>
      O K-Fold embaralhado sorteia os dias de cada fold. Para prever uma quarta-feira de março, o modelo treina com a terça, com a
      quinta e com os meses seguintes. Ele só precisa tapar um buraco entre vizinhos conhecidos. Em produção, a tarefa é outra:
      seguir adiante, para um nível que talvez nunca tenha visto. Embaralhar esconde justamente a dificuldade que vai aparecer.
    </p>
    ${figuraValidacao()}
    <p>
      Refizemos a conta em 20 fábricas, trocando a semente do gerador. Para o boosting, o K-Fold foi otimista em todas as
      ${vinteFabricas.kFoldOtimista}, e o <code>TimeSeriesSplit</code> chegou mais perto do teste em
      ${vinteFabricas.noTempoMaisPerto}. Ele também erra, e convém saber como:
    </p>
    <ul>
      <li>
        <strong>Imite o uso real.</strong> Para o boosting, a estimativa saiu acima do erro do teste em
        ${vinteFabricas.noTempoAcimaDoTeste} das 20 fábricas. Não é uma margem de segurança: nas outras, saiu abaixo. Os primeiros
        folds têm pouca história, mas aqui pesa mais outra coisa: cada fold passa 166 dias sem retreinar, e o teste, só
        61. Nas 20 fábricas, o erro foi de ${n1(vinteFabricas.dentroDoFold.comeco)} nos primeiros 61 dias de cada fold e de
        ${n1(vinteFabricas.dentroDoFold.resto)} no resto. O parâmetro <code>test_size</code> acerta essa duração.
      </li>
      <li>
        <strong>Deixe um vão.</strong> Se o rótulo olha para a frente, como "as vendas dos próximos 7 dias", os últimos rótulos do
        treino invadem o teste. Se o horizonte é longo, eles nem seriam conhecidos na hora da previsão. Nos dois casos, use
        <code>gap</code>, que descarta as últimas linhas do treino.
      </li>
      <li>
        <strong>Use várias origens.</strong> A origem é a data em que a previsão é feita. Um corte só pode cair num mês fácil ou
        num mês difícil. Meça em vários e olhe quanto o erro varia. Nem assim há garantia: para o Ridge, a estimativa ficou abaixo
        do teste nas ${vinteFabricas.noTempoOtimistaComRidge} fábricas. Novembro e dezembro têm o nível mais alto da série e, em
        proporção, o dobro de feriados. A validação só mede o passado.
      </li>
    </ul>

    <h2>Árvores não sobem escada</h2>
    <p>
      Uma árvore prevê a média dos exemplos de treino que caíram na mesma folha. Se o maior <code>lag_7</code> que ela viu foi
      600, um de 700 cai na mesma folha que ele, e um de 7.000 também. A previsão bate num teto. Florestas e boosting são feitos
      de árvores e herdam o problema: não <strong>extrapolam</strong>.
    </p>
    <p>
      A fábrica cresce cerca de 12% ao ano e ganhou uma linha de produção em setembro. Em ${porcento(teto.acimaDoTreino)} dos
      dias do teste, o consumo passou do recorde do treino, ${teto.maiorDoTreino} MWh. E o teto do modelo é mais baixo que o
      recorde, porque folhas são médias. A maior previsão do boosting foi de ${teto.maiorPrevisao} MWh, e
      ${porcento(teto.acimaDaPrevisao)} dos dias ficaram acima dela.
    </p>
    <p>
      O remédio é prever algo que não cresça. Pode ser a diferença y<sub>t</sub> − y<sub>t−7</sub>, somando o lag de volta no fim.
      Ou um <strong>alvo relativo</strong>, o valor dividido por uma média recente. Uma segunda-feira vale uns 115% da média, seja
      a média 400 ou 600.
    </p>
    <div class="formula">alvo = y ÷ média recente<br>ŷ = alvo previsto × média recente</div>
    ${figuraAlvoRelativo()}
    <p>
      Nas 20 fábricas, o alvo relativo ajudou o boosting em ${vinteFabricas.relativoAjuda.boosting} e o Ridge em
      ${vinteFabricas.relativoAjuda.ridge}. O Ridge não tem teto; por que melhora? Porque ele é <strong>aditivo</strong>: aprende
      que o domingo tira tantos MWh. Na fábrica, os efeitos são <strong>multiplicativos</strong>: o domingo tira uma porcentagem,
      que vale mais MWh a cada ano. Com o alvo relativo, os pesos viram porcentagens do nível. Nem toda série é assim.
      Refizemos as 20 fábricas com efeitos de tamanho fixo, em MWh, e o alvo relativo atrapalhou: o erro médio do Ridge subiu de
      ${n1(vinteFabricas.comEfeitosFixos.ridge)} para ${n1(vinteFabricas.comEfeitosFixos.relativo)}. Veja no gráfico da sua série
      se as oscilações crescem junto com o nível.
    </p>
    <p>
      Mesmo com o alvo relativo, o Ridge soma as porcentagens, em vez de multiplicá-las. O dia 2 de novembro de 2025 foi domingo e feriado. Para o Ridge relativo,
      aquele domingo valeria ${n2(feriadoNoDomingo.semFeriado)} da média, e um feriado tira ${n2(feriadoNoDomingo.desconto)}. Com
      os dois descontos somados, quase nada sobra: ele previu <strong>${feriadoNoDomingo.relativo} MWh</strong> para um consumo
      real de <strong>${feriadoNoDomingo.real}</strong>. O Ridge comum previu ${feriadoNoDomingo.ridge}. Quando os efeitos se
      multiplicam, o logaritmo os transforma em soma. Com o alvo, os lags e as médias em log, a previsão desse dia vai para
      ${feriadoNoDomingo.log}.
    </p>

    <h2>Quanta história usar</h2>
    <p>
      A fábrica mudou em setembro. Não seria melhor jogar fora o que veio antes? Treinamos o Ridge relativo só com os últimos dias
      antes do teste e medimos o MAE:
    </p>
    ${tabela(
      ['Treino', 'Fábrica do projeto', 'Média de 20 fábricas'],
      ([90, 180, 365, 730, 'tudo'] as const).map((janela) => [
        janela === 'tudo' ? 'toda a história' : `${janela} dias`,
        n1(medidas.janelas[janela]),
        n1(vinteFabricas.janelas[janela]),
      ]),
    )}
    <p>
      Com o alvo relativo, o nível se ajusta sozinho, pelas médias. O modelo aprende o resto: a semana, o calor, os feriados. Nada
      disso mudou, e a janela curta só perde exemplos. Os últimos 90 dias têm poucos dias quentes e dois feriados, ambos num
      domingo.
    </p>
    <p>
      A história toda venceu os 90 dias em todas as ${vinteFabricas.tudoGanha.de90} fábricas. Depois de um ano, o ganho é pequeno,
      e ela só foi a melhor das cinco opções em ${vinteFabricas.tudoGanha.deTodas}. A janela curta compensa quando muda o
      <strong>padrão</strong>, e não só o nível: se a fábrica passasse a trabalhar aos domingos, os domingos antigos ensinariam a
      coisa errada.
    </p>

    <h2>Intervalos de previsão</h2>
    <p>
      "Amanhã, 600 MWh" não diz quanta folga comprar. "Entre 590 e 660, em 8 de cada 10 dias" diz. Isso é um
      <strong>intervalo de previsão</strong> (ou de predição) de 80%, e a fração dos dias que de fato caem nele é a
      <strong>cobertura</strong>. Dá
      para montar um com qualquer modelo:
    </p>
    <ol>
      <li>Separe o fim do treino como período de <strong>calibração</strong>. No projeto, são 8 semanas.</li>
      <li>Treine só com o que vem antes e preveja a calibração, no mesmo horizonte do uso real.</li>
      <li>Pegue os quantis de 10% e de 90% dos erros. Entre os dois ficam 80% deles.</li>
      <li>Aplique os dois quantis a cada previsão nova.</li>
    </ol>
    <p>
      Os erros têm de vir de dias que o modelo não viu. Os resíduos do próprio treino são otimistas e dão uma faixa estreita
      demais, tanto mais quanto mais flexível o modelo. Tirar a faixa de erros medidos fora do treino é a ideia da
      <strong>predição conforme</strong>.
    </p>
    <p>
      O erro pode ser a diferença, real − previsto, ou a razão, real ÷ previsto. A razão dá uma faixa que se alarga junto com o
      nível. No projeto, ela vai de ${formatar(faixa.q10, 3)} a ${formatar(faixa.q90, 3)} vezes a previsão e cobriu
      ${porcento(faixa.razoes)} dos dias do teste. A faixa das diferenças, em MWh, cobriu ${porcento(faixa.diferencas)}. Mas são
      só quatro dias de vantagem, e o consumo do teste ficou apenas ${porcento(faixa.subidaDoNivel)} acima do da calibração. Para
      separar o método da sorte, medimos a cobertura média em 200 fábricas:
    </p>
    ${tabela(
      ['Calibração', 'Nível no teste', 'Razões', 'Diferenças'],
      Object.entries({ '8 semanas': duzentasFabricas.oitoSemanas, '1 ano': duzentasFabricas.umAno }).map(
        ([nome, { subidaDoNivel, razoes, diferencas }]) => [
          nome,
          `+${porcento(subidaDoNivel)}`,
          porcento(razoes, 1),
          porcento(diferencas, 1),
        ],
      ),
    )}
    <p>
      Com o nível quase parado, as duas empatam. Quando ele sobe de verdade entre a calibração e o uso, as razões ganham. E
      nenhuma chega aos 80%: a promessa só vale se os erros futuros se parecerem com os da calibração. Oito semanas são poucas
      para isso, ainda mais logo depois de uma linha de produção nova.
    </p>
    <p class="destaque">
      📈 Em produção, acompanhe o erro relativo e a cobertura numa janela móvel, como as últimas 8 semanas. O erro em MWh cresce
      com a fábrica, mesmo com o modelo são. Se o relativo cresce, algo mudou.
    </p>

    <h2>Qual abordagem usar, por perguntas</h2>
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
          <td>Já mediu os baselines sazonal e ingênuo no horizonte real?</td>
          <td>O melhor deles é o erro a vencer.</td>
          <td>Comece por aí. Às vezes eles bastam.</td>
        </tr>
        <tr>
          <td>São poucas séries, curtas e sem variáveis externas?</td>
          <td>Suavização exponencial ou ARIMA.</td>
          <td>Tente machine learning com lags, num modelo global se as séries forem muitas.</td>
        </tr>
        <tr>
          <td>Há tendência ou mudanças de nível?</td>
          <td>Alvo relativo ou diferenças, sobretudo com árvores.</td>
          <td>Preveja o próprio valor.</td>
        </tr>
        <tr>
          <td>Há variáveis externas conhecidas na hora da previsão?</td>
          <td>Ponha-as num modelo de machine learning, com lags ≥ horizonte.</td>
          <td>Fique com o passado da série e o calendário.</td>
        </tr>
        <tr>
          <td>Alguém decide algo com a previsão?</td>
          <td>Entregue um intervalo calibrado fora da amostra e monitore o erro.</td>
          <td>Basta o número, com o erro típico ao lado.</td>
        </tr>
      </tbody>
    </table>

    <h2>Quando usar</h2>
    <ul>
      <li><strong>Demanda e estoque:</strong> quantos pães assar, quantas peças comprar.</li>
      <li><strong>Capacidade:</strong> energia, servidores, leitos, atendentes por turno.</li>
      <li><strong>Finanças:</strong> receita, fluxo de caixa, inadimplência do mês.</li>
    </ul>
    <p>Quatro descuidos afundam projetos assim:</p>
    <ul>
      <li>
        <strong>Medir no horizonte errado.</strong> O erro de amanhã não diz qual será o de daqui a um mês. Pergunte com que
        antecedência a decisão é tomada.
      </li>
      <li>
        <strong>Esquecer o baseline.</strong> Um MAE sozinho não é bom nem ruim. Divida-o pelo da previsão sazonal, nos mesmos
        dias.
      </li>
      <li>
        <strong>Ignorar eventos.</strong> Carnaval e Black Friday mudam de data e pedem colunas próprias. Uma
        <strong>quebra estrutural</strong>, como uma pandemia ou um concorrente novo, muda o padrão, e nenhum lag a antecipa.
      </li>
      <li>
        <strong>Não testar os modelos próprios para séries.</strong> Holt-Winters e ARIMA estão em bibliotecas como o statsmodels,
        que não roda nos exercícios deste curso. No seu computador, ponha-os na comparação.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <p>Sobre prever com lags e machine learning:</p>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Usa os modelos de regressão que você já conhece.</li>
          <li>Preço, clima e feriados são só mais colunas.</li>
          <li>Com árvores, aprende interações, como a do feriado com o domingo.</li>
          <li>Um modelo global atende milhares de séries, e as curtas aprendem com as longas.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>O vazamento do futuro é silencioso: o código roda, e o erro até melhora.</li>
          <li>Prever vários passos à frente pede outros lags, mais modelos ou recursão.</li>
          <li>Sofre com pouca história e com mudanças bruscas.</li>
          <li>O MAPE, o erro percentual que todo mundo pede, explode quando o real fica perto de zero.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      A loja tem duas semanas de vendas. No domingo da primeira, ela prevê a segunda inteira. Qual baseline erra menos?
    </p>
    ${tabela(
      ['Semana', ...DIAS],
      [
        ['1 (treino)', ...treino.map(String)],
        ['2 (teste)', ...teste.map(String)],
      ],
    )}
    <div class="formula">
      MAE = média de |y − ŷ|<br>MAPE = média de |y − ŷ| ÷ |y|<br>razão = MAE ÷ MAE da sazonal
    </div>
    <ol>
      <li>
        <strong>Ingênua.</strong> Ela prevê 25, o valor do domingo, para todos os dias. Os erros são ${erros(prevIngenua)}. O MAE
        é 63 ÷ 7 = <strong>${maeIngenua}</strong>.
      </li>
      <li>
        <strong>Sazonal.</strong> Ela repete a semana 1. Os erros são ${erros(prevSazonal)}. O MAE é 11 ÷ 7 ≈
        <strong>${n2(maeSazonal)}</strong>.
      </li>
      <li>
        <strong>MAPE da sazonal.</strong> Divida cada erro pelo valor real: 1/11, 1/13, 1/12, 1/14, 2/22, 3/33 e 2/27. A média é
        cerca de <strong>${n1(mape(teste, prevSazonal))}%</strong>.
      </li>
      <li>
        <strong>Razão da ingênua.</strong> ${maeIngenua} ÷ ${n2(maeSazonal)} ≈ <strong>${n1(maeIngenua / maeSazonal)}</strong>. Ela
        erra quase seis vezes o que a sazonal erra.
      </li>
    </ol>
    ${figuraDuasSemanas()}
    <p>
      Um modelo só vale a pena se a razão dele ficar abaixo de 1. Nesta loja, um MAE de 3 soaria bem ao lado da ingênua. Seria
      quase o dobro do erro de copiar a semana passada, que não custa nada.
    </p>
    <p class="destaque">
      📏 A forma padronizada dessa razão é o <strong>MASE</strong>, o erro absoluto médio em escala. O denominador é o MAE da
      previsão sazonal de um passo <em>dentro do treino</em>, a média de |y<sub>t</sub> − y<sub>t−m</sub>|. Assim, ele não depende
      de um teste curto, e séries de escalas diferentes podem ser comparadas. Na fábrica, o MASE do Ridge é ${n1(ridge.teste)} ÷
      ${n1(sazonal.treino)} = ${n2(medidas.mase)}. A razão no teste é ${n1(ridge.teste)} ÷ ${n1(sazonal.teste)} =
      ${n2(ridge.teste / sazonal.teste)}, porque novembro e dezembro foram mais difíceis também para a sazonal.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      O <code>df</code> tem as colunas <code>data</code> e <code>vendas</code>, com uma linha por dia. Não pode faltar nenhum:
      <code>shift(7)</code> volta sete linhas, e não sete dias.
    </p>
    ${codigo(py`
      import pandas as pd
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_absolute_error
      from sklearn.model_selection import TimeSeriesSplit, cross_val_score

      f = df.sort_values('data').set_index('data')
      f['lag_1'] = f['vendas'].shift(1)
      f['lag_7'] = f['vendas'].shift(7)
      f['media_7'] = f['vendas'].shift(1).rolling(7).mean()  # o shift tira o próprio dia
      f['dia'] = f.index.dayofweek
      f = pd.get_dummies(f, columns=['dia'], drop_first=True).dropna()

      COLS = f.columns.drop('vendas')
      treino, teste = f.iloc[:-28], f.iloc[-28:]

      notas = cross_val_score(LinearRegression(), treino[COLS], treino['vendas'],
                              cv=TimeSeriesSplit(n_splits=5), scoring='neg_mean_absolute_error')
      print('MAE por fold:', (-notas).round(1))

      modelo = LinearRegression().fit(treino[COLS], treino['vendas'])
      mae_modelo = mean_absolute_error(teste['vendas'], modelo.predict(teste[COLS]))
      mae_sazonal = mean_absolute_error(teste['vendas'], teste['lag_7'])
      print(f'modelo: {mae_modelo:.1f} | sazonal: {mae_sazonal:.1f}')
    `)}
    <p class="destaque">
      ⚠️ Esse código prevê <strong>um dia à frente</strong>, 28 vezes: cada linha do teste conhece as vendas reais da véspera. O
      baseline dele também se atualiza dia a dia. No exemplo resolvido e no laboratório é diferente: a última semana do treino se
      repete pelo horizonte inteiro. Para prever 4 semanas de uma vez, use lags de 28 dias ou mais, ou a previsão recursiva.
    </p>
    <p>
      Na sequência, a função do alvo relativo do projeto guiado, aqui com <code>media_7</code> no papel de nível, e uma faixa de
      80% calibrada nas últimas 56 linhas do treino:
    </p>
    ${codigo(py`
      import numpy as np
      from sklearn.linear_model import Ridge

      def prever_rel(modelo, treino, alvo):
          modelo.fit(treino[COLS], treino['vendas'] / treino['media_7'])
          return modelo.predict(alvo[COLS]) * alvo['media_7']

      base, cal = treino.iloc[:-56], treino.iloc[-56:]
      razoes = cal['vendas'] / prever_rel(Ridge(), base, cal)
      q10, q90 = np.quantile(razoes, [0.1, 0.9])

      previsao = prever_rel(Ridge(), treino, teste)
      dentro = teste['vendas'].between(previsao * q10, previsao * q90)
      print(f'faixa: de {q10:.2f} a {q90:.2f} vezes a previsão | cobertura: {dentro.mean():.0%}')
    `)}

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>O livro de referência</strong> é <em>Forecasting: Principles and Practice</em>, de Hyndman e Athanasopoulos,
        gratuito. Leia os capítulos 2 (gráficos e autocorrelação), 5 (baselines, intervalos e validação), 7 (regressão), 8
        (suavização exponencial) e 9 (estacionariedade e ARIMA).
      </li>
      <li>
        <strong>Regressão espúria:</strong> o artigo de Granger e Newbold tem dez páginas e a simulação original.
      </li>
      <li>
        <strong>O que funciona em larga escala:</strong> os relatórios das competições M4 e M5, de Makridakis, Spiliotis e
        Assimakopoulos. Repare em quantos competidores perderam para métodos simples.
      </li>
      <li>
        <strong>Redes neurais para séries:</strong> <em>Hands-On Machine Learning</em>, de Géron, capítulo 15.
      </li>
      <li>
        <strong>Modelos de espaço de estados</strong>, em que um nível oculto evolui e só se observa com ruído:
        <em>Pattern Recognition and Machine Learning</em>, de Bishop, capítulo 13.
      </li>
    </ul>
  `;
}
