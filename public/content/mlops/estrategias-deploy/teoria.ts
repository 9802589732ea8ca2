/*
 * Builds the HTML of a lesson on deployment strategies for a machine learning model. The exported
 * function renders a fixed sequence of prose and, in the middle, calls one function per
 * experiment: shadow, canary, ramp, A/B test and bandit. Each of those takes simulated results
 * from `medidas`, exact or repeated results from `./dados`, or both, formats them and returns a
 * fragment; none of them changes shared state. Much of the surrounding prose quotes numbers typed
 * by hand, so a change in the simulated data updates the tables but leaves those sentences as they
 * were.
 */
import { formatar, inteiro, n1, p1, porcento } from '../../../src/formato';
import { codigo, forte, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/estrategias-deploy';
import { aaRepetido, abcEncerrado, banditRepetido, canarioExato, completaARampa } from './dados';
import { figuraQuatroJeitos, figuraRampa } from './figuras';

/**
 * Python text shown to the reader through `codigo(PORTOES)`; nothing here executes it. Its
 * f-strings use `{...}` without a dollar sign, which keeps TypeScript from interpolating them, so
 * a `${` or a backtick added to the Python would change the template itself. The arguments of the
 * three `print` calls and the results in their trailing comments are literals: they do not follow
 * `medidas`, and a change to a formula or threshold means working those results out again.
 */
const PORTOES = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  import hashlib
  import math


  def grupo(usuario, experimento, pct_b):
      digitos = hashlib.sha256(f'{experimento}:{usuario}'.encode()).hexdigest()
      return 'B' if int(digitos[:8], 16) % 10_000 < pct_b * 100 else 'A'


  def portao(erros_c, n_c, erros_k, n_k, p99_c, max_p99=200, z_max=3.0):
      """Compara o candidato (c) com o controle (k)."""
      if p99_c > max_p99:
          return 'rollback: latência'
      p = (erros_c + erros_k) / (n_c + n_k)
      if n_k > 0 and 0 < p < 1:  # em 100% não há controle
          erro_padrao = math.sqrt(p * (1 - p) * (1 / n_c + 1 / n_k))
          if (erros_c / n_c - erros_k / n_k) / erro_padrao > z_max:
              return 'rollback: erros'
      return 'avança'


  def srm(n_a, n_b, esperado=0.5):
      n = n_a + n_b
      z = (n_b / n - esperado) / math.sqrt(esperado * (1 - esperado) / n)
      return math.erfc(abs(z) / math.sqrt(2))  # abaixo de 0,001, investigue


  print(grupo(42, 'modelo-v2', 5))              # A
  print(portao(9, 900, 30, 17_100, p99_c=130))  # rollback: erros
  print(f'{srm(50_166, 48_637):.6f}')           # 0.000001
`;

/** Três valores numa frase: "1, 2 e 3". */
const trio = (valores: readonly string[]) => `${valores[0]}, ${valores[1]} e ${valores[2]}`;

/**
 * Destructured by position, so `medidas.canarios` must hold its results from the smallest fraction
 * to the largest. `canario` picks the format of each row by these names, and the worked example in
 * `teoria` presents `grande.minutos` as the 25% case. A reordered list would still compile and
 * would put the wrong numbers beside those sentences. The destructuring runs once, when the module
 * loads, and both functions share the result.
 */
const [pequeno, medio, grande] = medidas.canarios;

/**
 * The exception share is computed here from the two counts, so `requisicoes` must not be zero; it
 * gets two decimals because the share is small. The agreement row spans both model columns because
 * it describes the pair, not one of them. The current model's 0 exceptions, the "parceiro"
 * channel, its 0.8% of traffic and the 90 ms extra for orders of 8 items or more are fixed text,
 * to be checked by hand whenever `medidas.sombra` changes.
 */
function sombra(): string {
  const { requisicoes, excecoes, concordancia, p50, p99 } = medidas.sombra;
  return html`
    <h3>Sombra: o que só aparece com tráfego real</h3>
    <p>
      O modelo aprova ou nega pedidos que chegam por quatro canais. Na tabela, p50 é a latência mediana, e p99 é a que só 1%
      das requisições ultrapassa.
    </p>
    <table class="tabela">
      <thead>
        <tr><th>Em ${inteiro(requisicoes)} requisições reais, em sombra</th><th>Atual</th><th>Candidato</th></tr>
      </thead>
      <tbody>
        <tr>
          <td>Exceções</td>
          <td>0</td>
          <td><strong>${excecoes} (${porcento(excecoes / requisicoes, 2)}), todas do canal "parceiro"</strong></td>
        </tr>
        <tr><td>Mesma decisão do atual</td><td colspan="2">${p1(concordancia)}</td></tr>
        <tr><td>Latência p50</td><td>${p50.atual}&nbsp;ms</td><td>${p50.candidato}&nbsp;ms</td></tr>
        <tr><td>Latência p99</td><td>${p99.atual}&nbsp;ms</td><td><strong>${p99.candidato}&nbsp;ms</strong></td></tr>
      </tbody>
    </table>
    <p>
      São dois defeitos. O canal parceiro é 0,8% do tráfego e nunca apareceu no treino: o candidato não sabe o que fazer com
      ele. E pedidos de 8 itens ou mais lhe custam 90 ms extras, o que a mediana esconde e o p99 mostra. Medir o acerto na
      amostra de validação não revela nenhum dos dois. A sombra pegou ambos sem que um só cliente visse.
    </p>
  `;
}

/**
 * Each table row starts as a pair: the raw canary result and its severe-defect cell, already
 * formatted. That cell is prepared apart because its format differs by row: one decimal for the
 * first two, a whole number for the largest, bold at both ends. The `as const` keeps each pair a
 * tuple; without it the elements would widen to a union of object and text, and `c.fracao` would
 * no longer type-check.
 */
function canario(): string {
  const { minutos, alarmeFalso, graveNoPrimeiroMinuto } = canarioExato;
  return html`
    <h3>Canário: o tamanho importa de dois jeitos</h3>
    <p>
      O tráfego que fica no modelo atual é o <strong>controle</strong>. A cada minuto, comparamos a taxa de erro acumulada
      dele com a do canário. O z é essa diferença medida em erros padrão, e o canário cai quando z &gt; 3. Simulamos um
      defeito sutil, um grave e um candidato sem defeito, 100 vezes cada. Minutos e erros são medianas; "erros a mais" são
      os que o modelo atual não teria cometido.
    </p>
    ${tabela(
      [
        'Fração no canário',
        'Erro sobe de 0,5% para 1,5%: minutos até cair',
        'Erros a mais até cair',
        'Erro sobe para 30%: erros a mais',
        'Sem bug: caiu em 4 h',
      ],
      (
        [
          [pequeno, forte(n1(pequeno.grave))],
          [medio, n1(medio.grave)],
          [grande, forte(inteiro(grande.grave))],
        ] as const
      ).map(([c, grave]) => [
        porcento(c.fracao),
        inteiro(c.minutos),
        n1(c.sutil),
        grave,
        porcento(c.alarmeFalso),
      ]),
    )}
    <p>
      Contra o defeito sutil, o canário pequeno demora mais, mas não faz mais estrago. O teste precisa de um punhado de erros
      a mais, e a 6 requisições por minuto eles chegam devagar. Contra o defeito grave, qualquer canário costuma cair no
      primeiro minuto (o de 1%, em ${porcento(graveNoPrimeiroMinuto)} das vezes). Aí o tamanho do canário é o tamanho do
      estrago.
    </p>
    <p>
      A última coluna é o preço de olhar o teste a cada minuto, mesmo exigindo z &gt; 3: são 240 chances para o acaso. É o
      problema de espiar um A/B, visto em <a href="#/estatistica/testes-hipotese-ab/teoria">Testes de hipótese</a> e em
      <a href="#/ia-generativa/observabilidade/teoria">Observabilidade</a>. E com contagens tão pequenas o z exagera: 1 erro em
      6 requisições, contra 3 em 594, já dá z = 4,8.
    </p>
    <p>
      Cem repetições ainda deixam ruído na tabela. Pela conta exata, as medianas são ${trio(minutos.map(inteiro))} minutos, e os
      alarmes falsos, ${trio(alarmeFalso.map((taxa) => porcento(taxa)))}: quanto menor o canário, mais ele cai à toa. No
      laboratório desta lição, você muda a fração e o tamanho do defeito. Ele simula só 200 lançamentos, e os minutos dele
      podem ficar uns 30% longe da conta exata.
    </p>
  `;
}

/**
 * The gate differs from the one in `canario`: errors are compared within each stage, at its end,
 * instead of accumulated minute by minute. That explains why a subtle defect gets through: 1% of
 * 600 requests a minute for 30 minutes is 180 requests, with about 0.9 expected errors at 0.5% and
 * 1.4 at 0.8%. The figure shows a single run, so the completion rates come from `completaARampa`
 * instead. The slow candidate's "nunca" is fixed text, not a value read from there.
 */
const rampa = () => html`
  <h3>A rampa com portões</h3>
  <p>
    Agora o candidato sobe por cinco estágios de 30 minutos. No fim de cada um, há rollback se o z dos erros daquele estágio
    passa de 3 ou se o p99 passa de 200 ms. Três candidatos tentam. O bom é igual ao atual. O lento roda num cluster que
    satura com mais de 30% do tráfego. O sutil erra 0,8%, em vez de 0,5%.
  </p>
  ${figuraRampa()}
  <p>
    A figura é uma rodada só. Pela conta exata, o bom chega ao fim em ${porcento(completaARampa.bom)} das vezes, e o lento,
    nunca. Já pegar o sutil teve um tanto de sorte. Ele atravessa a rampa inteira em
    ${porcento(completaARampa.sutil)} das vezes: meia hora desse tráfego é pouco para enxergar 0,3 ponto. Com
    estágios de duas horas, passaria em só ${p1(completaARampa.sutilEmDuasHoras)}. <strong>Passar no portão não prova que
    não há defeito.</strong> Só indica que, se houver, ele é pequeno para o tempo que você esperou.
  </p>
`;

/**
 * The three sample sizes are matched by position to row labels typed by hand, so `tamanhos` must
 * go from the 1-point rise down to 0.25. `pontos` turns a difference between fractions into
 * percentage points and drops the sign: −0.0004 becomes 0.04. The direction lives in the prose,
 * "melhor" for `srm.aparente` and "atrás" for `srm.semPerda`, so if either difference changed sign
 * the sentence would have to change too. The 0.1-point push is also fixed text, and it has to
 * agree with the gap between those two values.
 */
function testeAB(): string {
  const { tamanhos, falsosPositivos: fp, srm } = medidas;
  const [um, meio, quarto] = tamanhos;
  const pontos = (diferenca: number) => formatar(100 * Math.abs(diferenca), 2);
  return html`
    <h3>O A/B: tamanho, unidade e SRM</h3>
    <p>
      O modelo está saudável. Ele vende mais? Cada grupo do teste é um <strong>braço</strong>, e o tamanho dos braços se
      calcula antes, a partir da menor subida que interessa. A tabela usa os valores de costume, explicados em
      <a href="#/estatistica/testes-hipotese-ab/teoria">Testes de hipótese</a>: 5% de risco de falso positivo e 80% de
      poder, a chance de achar a subida se ela existir.
    </p>
    ${tabela(
      [
        'Conversão de 10%; quer detectar uma subida de',
        'Usuários por braço',
        'Dias, com 20 mil novos por dia',
      ],
      [
        ['1 ponto', inteiro(um.porBraco), inteiro(um.dias)],
        ['0,5 ponto', inteiro(meio.porBraco), inteiro(meio.dias)],
        ['0,25 ponto', inteiro(quarto.porBraco), forte(inteiro(quarto.dias))],
      ],
    )}
    <p>
      <strong>Conta à mão:</strong> para meio ponto, n = (1,96 + 0,84)² × (0,10 × 0,90 + 0,105 × 0,895) ÷ 0,005² ≈ 7,84 ×
      0,184 ÷ 0,000025 ≈ 57.700 por braço. O 1,96 vem dos 5%, e o 0,84, dos 80%. O efeito entra ao quadrado: metade do efeito
      pede quatro vezes mais gente. A tabela usa os z exatos e arredonda para cima. E os dias dela são só os de juntar os
      usuários: deixe o teste no ar por semanas inteiras, porque quem compra na terça não é quem compra no domingo.
    </p>
    <p>
      Depois vem a <strong>unidade de randomização</strong>: sorteia-se o usuário ou a requisição? Para testar uma análise,
      rode um <strong>teste A/A</strong>, com o mesmo modelo nos dois braços. Uma análise correta acusa diferença em cerca de
      5% deles.
    </p>
    ${tabela(
      ['Em 300 testes A/A (dois braços iguais)', 'Falsos positivos a 5%'],
      [
        ['Sorteio por requisição, análise por requisição', p1(fp.porRequisicao)],
        ['Sorteio por usuário, análise por requisição', forte(p1(fp.unidadesTrocadas))],
        ['Sorteio por usuário, análise por usuário', p1(fp.porUsuario)],
      ],
    )}
    <p>
      A diferença entre a primeira linha e a última é acaso: com 5.000 testes, elas dão ${p1(aaRepetido.porRequisicao)} e
      ${p1(aaRepetido.porUsuario)}. A do meio continua lá em cima, com ${p1(aaRepetido.unidadesTrocadas)}.
    </p>
    <p>
      <strong>Conta à mão:</strong> cada usuário faz 10 requisições, em média, e uns convertem muito mais que outros. Por
      isso, duas requisições da mesma pessoa têm correlação de 1/6, cerca de 0,17. Cada uma tem 9 irmãs, e o erro padrão real
      é √(1 + 9/6) ≈ 1,58 vez o que a análise por requisição supõe. Ela compara com 1,96 o que deveria comparar com 1,96 ×
      1,58 ≈ 3,1. Um z verdadeiro de 1,96 ÷ 1,58 ≈ 1,24 já parece significativo, e o acaso chega a isso em cerca de 21% dos
      testes. A simulação dá um pouco mais porque o número de requisições também varia de um usuário para outro.
    </p>
    <p>
      No último teste, o modelo novo demora mais. Em alguns celulares lentos, a página expira antes de a visita ser
      registrada. O sorteio era meio a meio, e o braço B terminou com ${inteiro(srm.emB)} usuários, contra ${inteiro(srm.emA)} em A.
      O teste de <strong>SRM</strong> (<em>sample ratio mismatch</em>, desbalanceamento da amostra) acusa: um desequilíbrio
      desses sai por acaso com p ≈ ${formatar(srm.p, 6)}.
    </p>
    <p>
      Os dois modelos convertem igual, mas B parece ${pontos(srm.aparente)} ponto melhor. Do log dele sumiu justamente quem converte
      menos, os donos de celular lento. Com eles de volta, ficaria ${pontos(srm.semPerda)} ponto atrás. O empurrão é de 0,1
      ponto, ainda menor que o ruído deste teste. Só que o ruído encolhe com mais usuários, e o empurrão, não. Confira o SRM
      antes de ler qualquer resultado.
    </p>
  `;
}

/**
 * `trafego` is indexed by version in ascending order of conversion: position 0 is the 10% version
 * and position 2 the 11.5% one. The fixed split can be checked by hand: 20,000 users per version
 * lose 20,000 × 0.015 + 20,000 × 0.010 = 500 conversions. Likewise, the 125 lost during the test
 * correspond to 5,000 users per version, so that sentence depends on `abcEncerrado.porVersao`.
 * `noMelhorTamanho` and the `banditRepetido` values are inserted without a formatter, so a
 * fractional value would appear with a decimal point instead of the comma used elsewhere.
 */
function bandit(): string {
  const { fixo, thompson, trafego } = medidas.bandit;
  return html`
    <h3>Bandit contra A/B</h3>
    <p>
      O <strong>Thompson sampling</strong>, ou amostragem de Thompson, é um bandit simples. Cada versão tem uma distribuição das
      taxas de conversão plausíveis, a Beta da <a href="#/estatistica/bayesiana-pratica/teoria">estatística bayesiana</a>. Para
      cada usuário, sorteia-se uma taxa de cada versão, e a maior leva. Uma versão pouco testada tem a distribuição larga e às
      vezes ganha. Uma versão claramente pior quase nunca ganha. As conversões perdidas são as que faltaram para igualar quem
      mandasse todos à melhor versão. A linha do A/B/C encerrado é o valor esperado exato; as outras são médias de 20 rodadas.
    </p>
    ${tabela(
      [
        'Três versões com conversão real de 10%, 10,5% e 11,5%; 60 mil usuários',
        'Conversões perdidas',
        'Tráfego na melhor',
      ],
      [
        ['A/B/C fixo, um terço cada', inteiro(fixo), porcento(1 / 3)],
        [
          `A/B/C encerrado com ${inteiro(abcEncerrado.porVersao)} usuários por versão, e o resto na vencedora`,
          inteiro(abcEncerrado.perdidas),
          porcento(abcEncerrado.naMelhor),
        ],
        ['Thompson sampling, lotes de 500', forte(inteiro(thompson)), porcento(trafego[2])],
      ],
    )}
    <p>
      A divisão fixa perdeu 5 vezes mais que o bandit porque nunca para de mandar gente para as versões piores. Encerrar o
      teste e ficar com a vencedora já corta a maior parte dessa perda. O bandit ainda ganha: só os 15 mil usuários do teste
      custam 125 conversões, e ele começa a desviar o tráfego antes disso. Um teste menor também não o alcança: a versão
      errada vence mais vezes, e o melhor tamanho ainda perde ${abcEncerrado.noMelhorTamanho}. A sorte dos primeiros lotes
      pesa: em ${banditRepetido.sementes} rodadas do bandit, nove em cada dez perderam entre ${banditRepetido.de} e
      ${banditRepetido.ate} conversões.
    </p>
    <p>
      O preço é saber pouco das perdedoras. A versão de 10% ficou com só ${p1(trafego[0])} do tráfego, e a estimativa dela é
      imprecisa. Se a pergunta é "quanto B é melhor que A?", com intervalo de confiança, a divisão fixa responde melhor. Se o
      objetivo é mandar o tráfego para a melhor enquanto se aprende, use o bandit.
    </p>
  `;
}

/**
 * The order of the five experiment calls matters to the reader: `sombra` defines p99 and `canario`
 * defines z, and `rampa` then uses both without explaining them. The worked example reads
 * `canarioExato.caiEm30` by position, as 1%, 5% and 25%. Its limit comes from 10 acceptable
 * failures ÷ 600 requests a minute ≈ 1.7%, so 1% leaves 6 failures in the first minute. The "30 a
 * 40 minutos" there is typed by hand and has to stay consistent with the small canary's medians.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    O modelo novo ganhou do atual na validação. Falta o <strong>deploy</strong>: pô-lo no ar, num
    <a href="#/mlops/modelo-em-servico/teoria">serviço</a> que não pode parar. É como trocar uma peça com o avião voando. As
    estratégias de deploy controlam quanto tráfego o modelo novo recebe, quando, e como se volta ao antigo. Essa volta é o
    <strong>rollback</strong>.
  </p>
  <ul>
    <li>
      <strong>Sombra</strong> (<em>shadow</em>): o modelo novo recebe uma cópia das requisições reais, e a resposta dele só é
      registrada. Ninguém é afetado. Você descobre se ele quebra, quanto demora e quanto discorda do atual. Não descobre o
      efeito no negócio, porque ninguém vê a resposta.
    </li>
    <li>
      <strong>Canário</strong>: uma fração pequena do tráfego real vai para o modelo novo. As métricas de saúde dele, erros e
      latência, são comparadas com as do resto. Se forem piores, ele cai. O nome vem do pássaro que os mineiros levavam para
      a mina: ele sentia o gás primeiro.
    </li>
    <li>
      <strong>Rampa</strong> (<em>rollout</em> gradual): o canário sobe por estágios, como 1%, 5%, 25%, 50% e 100%. Cada
      estágio é um portão: ou as métricas passam, ou há rollback automático.
    </li>
    <li>
      <strong>Azul e verde</strong> (<em>blue-green</em>): há duas cópias completas do serviço. O tráfego troca de uma para a
      outra de uma vez, e a antiga fica pronta para a volta.
    </li>
    <li>
      <strong>Teste A/B</strong>: os usuários são sorteados entre os dois modelos, até um tamanho planejado, para medir o
      efeito no negócio: receita, inadimplência ou conversão, a fração dos usuários que compra.
    </li>
    <li>
      <strong>Bandit</strong>: um A/B que manda cada vez mais tráfego para quem está ganhando. Perde menos durante o teste e
      mede pior as versões que ficaram para trás.
    </li>
  </ul>

  <h2>Intuição</h2>
  ${figuraQuatroJeitos()}
  <p>
    <strong>Saúde e efeito são perguntas diferentes.</strong> Sombra e canário dizem se o modelo novo funciona: não quebra,
    não fica lento, não falha mais. O A/B diz se ele é melhor para o negócio. Um recomendador que só sugere o que o cliente
    já comprou responde rápido e sem falhas. Passa no canário e perde o A/B. O caminho costuma ser fazer os dois, nessa ordem.
  </p>
  <p>
    <strong>O sorteio tem que ser estável.</strong> Se a Ana vê o modelo A numa requisição e o B na seguinte, o limite dela
    muda a cada clique. E, se ela comprar, de qual dos dois é o mérito? A solução é um <em>hash</em>, uma função que
    transforma um texto num número que parece sorteado, mas é sempre o mesmo. Junte o nome do experimento ao id do usuário e
    reduza o hash a um balde de 0 a 9.999. Com 5% em B, ficam lá os baldes de 0 a 499.
  </p>
  <p>
    O texto "modelo-v2:42" dá o balde 3.390, em qualquer servidor e sem tabela nenhuma. O usuário 42 fica em A até o estágio
    de 25%, entra em B no de 50% e não sai mais: subir a rampa só acrescenta gente. Em outro experimento o texto é outro, e o
    sorteio é independente deste.
  </p>
  <p>
    <strong>A unidade de análise é a unidade sorteada.</strong> Dez requisições da Ana não são dez pessoas. Se ela é boa
    compradora, leva as dez para o mesmo grupo. Quem sorteia usuários e analisa as requisições como se fossem independentes
    subestima o erro padrão e acha diferenças que não existem.
  </p>

  <h2>O deploy, medido</h2>
  <p>
    O projeto guiado leva à produção um modelo novo, o <strong>candidato</strong>. O serviço é simulado: recebe 600
    requisições por minuto e tem 0,5% de erros. Erro, aqui, é requisição que falha, e não previsão errada. Saber se a
    previsão acertou pode levar meses, e isso é assunto do
    <a href="#/mlops/monitoramento-drift/teoria">monitoramento</a>.
  </p>
  ${sombra()} ${canario()} ${rampa()} ${testeAB()} ${bandit()}

  <h3>Deploy, por perguntas</h3>
  ${tabela(
    ['Pergunte', 'Estratégia'],
    [
      [
        '1. O modelo pode quebrar, ficar lento ou discordar demais com o tráfego real?',
        'Sombra, antes de qualquer usuário',
      ],
      ['2. Ele piora a saúde do serviço?', 'Canário, com portões de erros e de latência'],
      ['3. Há problemas que só aparecem com volume?', 'Rampa em estágios, com rollback automático'],
      ['4. É preciso poder voltar em segundos?', 'Azul e verde, ou o modelo antigo carregado ao lado'],
      ['5. Ele melhora o negócio?', 'A/B, com tamanho calculado antes, sorteio por usuário e teste de SRM'],
      ['6. São várias versões, e testar custa caro?', 'Bandit, aceitando estimativas piores das perdedoras'],
      ['7. O sorteio é por usuário, e a análise, por requisição?', 'Analise na unidade sorteada'],
    ],
  )}

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Sombra:</strong> em toda troca de modelo que mexa no código das features, nas dependências ou no formato da
      entrada. Dobra a computação enquanto dura, o que é barato num modelo leve. Desligue os efeitos colaterais: a cópia não
      pode cobrar ninguém nem mandar e-mail.
    </li>
    <li>
      <strong>Canário e rampa:</strong> por padrão, em todo deploy, depois dos portões do
      <a href="#/mlops/pipelines-ci-cd/teoria">pipeline</a>. O tamanho do primeiro estágio sai do pior estrago aceitável em um
      minuto.
    </li>
    <li>
      <strong>Azul e verde:</strong> quando o rollback tem que ser instantâneo e a infraestrutura aguenta duas cópias.
    </li>
    <li>
      <strong>A/B:</strong> quando a métrica que importa é de negócio e o efeito esperado é pequeno. Para efeitos que levam
      meses, como a inadimplência, só com um plano de leitura igualmente longo.
    </li>
    <li>
      <strong>Bandit:</strong> em decisões repetidas, com resposta rápida e muitas variantes: recomendação, preço de anúncio,
      títulos. Serve quando a perda durante o teste pesa mais que a precisão da estimativa.
    </li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Os problemas aparecem com pouca gente exposta.</li>
        <li>O rollback é rápido e automático.</li>
        <li>Mede-se o efeito real no negócio, e não só a métrica da validação.</li>
        <li>O hash do usuário dá um sorteio estável sem guardar estado.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Sombra e azul e verde custam o dobro de computação.</li>
        <li>Um canário pequeno demora a pegar o que é sutil.</li>
        <li>O A/B de um efeito pequeno leva semanas.</li>
        <li>Trocar a unidade, ignorar o SRM ou espiar o teste dá resultados falsos.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>Um serviço recebe 600 requisições por minuto, com 0,5% de erros. De que tamanho deve ser o primeiro estágio da rampa?</p>
  <ol>
    <li>
      <strong>O pior caso:</strong> falta uma dependência, e o modelo novo falha em tudo. Com os erros conferidos a cada
      minuto, o canário cai no primeiro. O estrago é um minuto de canário. Quem só conferisse no fim do estágio pagaria trinta.
    </li>
    <li>
      <strong>O estrago aceitável:</strong> quem cuida do serviço aceita até 10 requisições com falha num deploy que dá
      errado. A 600 por minuto, o canário pode ter no máximo 10 ÷ 600 ≈ 1,7%. Com 1%, são 6 falhas, dentro do limite.
    </li>
    <li>
      <strong>O preço:</strong> a 1%, um defeito sutil, que sobe os erros de 0,5% para 1,5%, leva de 30 a 40 minutos
      para aparecer, na mediana. A 25%, seriam ${grande.minutos}. Meia hora é o mínimo, e não um número decorativo:
      nesse prazo, o canário de 1% pega o defeito em só ${porcento(canarioExato.caiEm30[0])} das vezes. E conferir a
      cada minuto também custa: na mesma meia hora, caem ${porcento(canarioExato.alarmeFalsoEm30)} dos candidatos sem defeito.
    </li>
    <li>
      <strong>A saída:</strong> 1% por 30 minutos e, depois, subir depressa para 5%, 25% e 50%. Um defeito grave já teria
      aparecido, e cada estágio maior acha o sutil mais cedo. Em 30 minutos, o de 5% o pega em
      ${porcento(canarioExato.caiEm30[1])} das vezes, e o de 25%, em ${porcento(canarioExato.caiEm30[2], 2)}.
    </li>
  </ol>

  <h2>Como usar no código</h2>
  <p>
    O sorteio por hash, o portão do canário e o teste de SRM cabem em três funções, que não dependem de plataforma. Use o
    <code>hashlib</code>: o <code>hash()</code> de um texto muda cada vez que o Python inicia. No Kubernetes, ferramentas como
    o Argo Rollouts e o Flagger executam a rampa e o rollback a partir de regras parecidas.
  </p>
  ${codigo(PORTOES)}
  <p class="destaque">
    Separe as perguntas: sombra e canário para a saúde, A/B para o negócio. E grave a versão do modelo e o grupo do usuário
    no log de toda previsão. Sem isso, nenhuma análise feita depois merece confiança.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Experimentos online:</strong> o livro de Kohavi, Tang e Xu, nas referências, trata do SRM, da unidade de
      randomização, das métricas que não podem piorar (<em>guardrails</em>) e das armadilhas na leitura dos resultados.
    </li>
    <li>
      <strong>Testar em produção:</strong> o capítulo 9 do livro de Chip Huyen, nas referências, aplica sombra, A/B, canário e
      bandits a modelos de ML. Traz também o <em>interleaving</em>, que mistura as recomendações de dois modelos numa lista só.
    </li>
    <li>
      <strong>Rampas automáticas:</strong> a documentação do Argo Rollouts, nas referências, mostra como descrever os
      estágios, as métricas da análise e o rollback.
    </li>
    <li>
      <strong>Bandits:</strong> o tutorial de Russo e colegas, nas referências, explica por que sortear da posteriori equilibra
      explorar o que se conhece pouco e aproveitar o que já funciona.
    </li>
  </ul>
`;
