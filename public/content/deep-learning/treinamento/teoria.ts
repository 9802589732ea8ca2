/*
 * Renders the theory lesson on training networks as one HTML string. Numbers reach the text by two
 * routes: `medidas` brings the results of the guided project, and the `dados` module brings
 * comparisons repeated over several seeds, used where a single run could mislead. Both go through
 * the number formatters before entering the template, and the figure functions insert their own
 * markup between the paragraphs. The module keeps no mutable state; the Python listing is a
 * constant built at import, while the rest is assembled on each call.
 */
import { formatar, numero, p1 } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/treinamento';
import {
  agendasRepetidas,
  divergenciasReconhecidas,
  lotesRepetidos,
  perdaNumLoteSo,
  SEMENTES,
  simetriaLonga,
} from './dados';
import {
  enxuto,
  figuraAgendas,
  figuraCurvas,
  figuraDerivadas,
  figuraEpoca,
  figuraFimDoTreino,
  figuraNormalizacao,
  figuraSinal,
  figuraVarredura,
  loteDoExemplo,
  potencia,
} from './figuras';

/**
 * Joins with a semicolon because the lesson writes decimals with a comma, and a comma between
 * items would blur where one number ends: "-1,342; -0,447" stays readable. The arrow function
 * matters too: passing `numero` straight to `map` would hand it the array index as its second
 * argument, so the precision would change from item to item instead of staying at 3. An empty
 * array gives an empty string.
 */
const lista = (valores: readonly number[]) => valores.map((valor) => numero(valor, 3)).join('; ');

/**
 * Writes a value as a mantissa times a power of ten, for the rows of the 20-layer signal table
 * whose scales are far too small or too large for ordinary decimals. The argument must be finite
 * and greater than zero: the logarithm of zero is -Infinity and that of a negative number is NaN,
 * and either one spoils both the mantissa and the exponent. The result contains an HTML entity, so
 * it has to be inserted as markup; escaping it would show the entity's code to the reader.
 */
function cientifico(valor: number): string {
  // Rounding down, rather than towards zero, is what keeps the mantissa at 1 or above for values
  // below 1. For 9.1e-23 the logarithm is about -22.04: `floor` gives -23 and a mantissa of 9.1,
  // while truncation would give -22 and 0.91. For values above 1 the two agree: 12,000 has a
  // logarithm of about 4.08, so the exponent is 4 and the mantissa 1.2.
  const expoente = Math.floor(Math.log10(valor));
  // Dividing by the power of ten found above leaves the mantissa, which is then formatted with one
  // decimal place. The non-breaking spaces hold mantissa, multiplication sign and power together,
  // so a narrow table cell cannot split the number across two lines.
  return `${formatar(valor / 10 ** expoente, 1)}&nbsp;×&nbsp;${potencia(expoente)}`;
}

/**
 * Python shown to the reader, never executed by this page. Its braces have no dollar sign, so the
 * template literal leaves the f-strings alone. The order in the loop matters: gradients are
 * cleared because PyTorch accumulates them, and clipping sits between `backward` and `step`, when
 * they exist but have not been applied. `agenda.step()` runs once per epoch because `T_max` counts
 * epochs; inside the lot loop, with 19 lots per epoch, the cosine would reach its minimum during
 * the second epoch. Indices 0 and 3 are the two hidden linear layers, so inserting a layer shifts
 * them.
 */
const NO_PYTORCH = py`
  # Só no seu computador (pip install torch scikit-learn). Conferido em dezembro de 2026.
  import torch
  from sklearn.datasets import make_moons
  from torch import nn
  from torch.utils.data import DataLoader, TensorDataset

  torch.manual_seed(0)


  def luas(n, semente):
      X, y = make_moons(n, noise=0.2, random_state=semente)
      return torch.tensor(X).float(), torch.tensor(y).float().unsqueeze(1)


  X, y = luas(600, 0)
  X_val, y_val = luas(2000, 1)
  lotes = DataLoader(TensorDataset(X, y), batch_size=32, shuffle=True)

  modelo = nn.Sequential(
      nn.Linear(2, 32, bias=False), nn.BatchNorm1d(32), nn.ReLU(),
      nn.Linear(32, 32, bias=False), nn.BatchNorm1d(32), nn.ReLU(),
      nn.Linear(32, 1))
  for camada in (modelo[0], modelo[3]):
      nn.init.kaiming_normal_(camada.weight, nonlinearity='relu')  # He

  EPOCAS = 20
  perda = nn.BCEWithLogitsLoss()  # sigmoide e entropia cruzada juntas
  otimizador = torch.optim.Adam(modelo.parameters(), lr=0.01)
  agenda = torch.optim.lr_scheduler.CosineAnnealingLR(otimizador, T_max=EPOCAS)

  for epoca in range(1, EPOCAS + 1):
      modelo.train()  # normaliza com a média e a variância do lote
      for X_lote, y_lote in lotes:
          otimizador.zero_grad()
          perda(modelo(X_lote), y_lote).backward()
          nn.utils.clip_grad_norm_(modelo.parameters(), max_norm=1.0)
          otimizador.step()
      agenda.step()  # uma vez por época

      modelo.eval()  # normaliza com as médias móveis
      with torch.no_grad():
          print(f'época {epoca}: treino {perda(modelo(X), y):.3f}, '
                f'validação {perda(modelo(X_val), y_val):.3f}')
`;

/**
 * Builds the whole lesson in one pass and returns it; it takes no arguments, and the topic's
 * getter calls it on each read. Values that come from measurements are interpolated, but many
 * sentences around them state conclusions as fixed text: the 10 points lost by the lot of 512, the
 * accuracy ranges per optimiser, the claim that all three reach 96%. When the project's settings
 * or data change, the interpolated numbers move and those sentences do not, so they must be reread
 * against the new results. The ratio "quase 38" is one such case: 1,125 ÷ 30 = 37.5.
 */
export function teoria(): string {
  // These are the project's own results, so the lesson quotes the same figures the reader meets in
  // the guided steps. `sinal` and `normalizado` serve the 20-layer section, `simetria` the
  // equal-weights section, `vale` and `acuracia` the optimiser comparison, `lotes` the lot-size
  // table and `agendas` the schedule section. Claims phrased as medians, or as so many seeds out
  // of `SEMENTES`, draw on the `dados` imports instead; keep the two sources apart when editing,
  // because a single run and a median of the same setup can differ.
  const { sinal, normalizado, simetria, vale, acuracia, lotes, agendas } = medidas;
  // Computed once so that the normalised list and the final list in the worked example come from
  // the same lot. The inputs 1, 3, 5, 7 and the values of ε, γ and β are written out in the prose,
  // so they must match what this function uses. By those steps the mean is 4, the variance 20 ÷ 4
  // = 5 and the root 2.236, which gives -1.342, -0.447, 0.447, 1.342, and then 2 × x̂ + 1 gives
  // -1.683, 0.106, 1.894, 3.683. The variance divides by 4, not by 3, which would turn 1.342 into
  // 1.162.
  const exemplo = loteDoExemplo();
  // Training losses of the last seven epochs with a constant rate, epochs 14 to 20 of a 20-epoch
  // run. Their minimum and maximum are quoted below as the range in which the loss keeps jumping;
  // including earlier epochs would mix in the initial descent and overstate the oscillation. The
  // prose says "últimas sete", so the count and the wording go together. With fewer than seven
  // entries `slice` returns what exists, but with none `Math.min` and `Math.max` would give
  // Infinity and -Infinity.
  const fimConstante = agendas.constante.treino.slice(-7);

  // Small tables are computed inside the template. The `as const` on their row lists keeps each
  // row a tuple, so `n` is typed as a number and `2 / n` compiles; without it the elements would
  // widen to string or number. For 256 inputs and 128 outputs, He gives 2 ÷ 256 = 0.0078 with
  // deviation 0.0884, and Xavier 2 ÷ 384 = 0.0052 with 0.0722. In the signal table the factor
  // column is fixed text from 8 × deviation, while the last column is measured. The lot table
  // takes its rows from `lotes`, but the sentence above it fixes three sizes and the rates 0.4 and
  // 1.6.
  return html`
    <h2>O que é</h2>
    <p>
      Treinar uma rede é repetir um ciclo de quatro tempos. O <em>forward</em> calcula as previsões. A perda mede o erro. O
      <em>backward</em> calcula o gradiente da perda em cada peso. A atualização move os pesos um pouco no sentido contrário.
      O ciclo apareceu na lição <a href="#/ml/redes-neurais/teoria">Redes Neurais (introdução)</a>, e a
      <a href="#/deep-learning/backpropagation/teoria">lição anterior</a> abriu o backward.
    </p>
    <p>
      O ciclo pode estar certo e a rede não aprender nada, sem nenhuma mensagem de erro. Esta lição trata do que o faz
      funcionar: quantos exemplos entram em cada passo, como o passo é dado, de onde os pesos partem, como manter os números
      num tamanho razoável e como saber, pelas curvas de perda, se está dando certo. Antes, três palavras:
    </p>
    <ul>
      <li><strong>Época:</strong> uma passada completa pelo conjunto de treino.</li>
      <li>
        <strong>Lote</strong> (<em>batch</em>, ou mini-lote): os exemplos usados para calcular um gradiente e dar um passo.
      </li>
      <li>
        <strong>Passo</strong> (ou iteração): uma atualização dos pesos. Uma época tem ⌈amostras ÷ tamanho do lote⌉ passos,
        em que ⌈ ⌉ é arredondar para cima. Em deep learning, "amostra" é cada exemplo, e não o conjunto deles.
      </li>
    </ul>

    <h2>Intuição</h2>
    <p>
      Você desce uma montanha no escuro. Com os pés, sente para que lado o chão desce: essa é a informação do gradiente. O
      tamanho do passo é a taxa de aprendizado (<em>learning rate</em>). Com passos curtos demais, a noite acaba antes da
      descida. Com passos longos demais, você pula o vale e cai na outra encosta. O resto da lição são maneiras de descer
      melhor:
    </p>
    <ul>
      <li>
        <strong>Lotes.</strong> O gradiente exato pede todos os exemplos. Um lote de 128 dá uma estimativa com ruído, mas tão
        barata que cabem milhares de passos num minuto. O ruído até ajuda: sacode os pesos para fora de regiões ruins. Essa é a
        descida estocástica, o <strong>SGD</strong> (<em>stochastic gradient descent</em>).
      </li>
      <li>
        <strong>Momento</strong> (<em>momentum</em>). Troque o andarilho por uma bola pesada. Onde a ladeira aponta sempre para
        o mesmo lado, ela ganha velocidade. Onde o gradiente troca de sinal a cada passo, os empurrões se cancelam, e o
        zigue-zague diminui.
      </li>
      <li>
        <strong>Adam.</strong> Alguns pesos recebem gradientes enormes, e outros, minúsculos. Uma taxa só não serve para
        todos. O Adam divide o passo de cada peso pelo tamanho típico do gradiente daquele peso. No laboratório desta lição,
        uma bola de cada otimizador desce a mesma superfície. Ponha η perto de 0,45 no vale alongado: o SGD vai em
        zigue-zague, o momento passa do ponto e volta, e o Adam corta caminho na diagonal.
      </li>
      <li>
        <strong>Inicialização.</strong> Cada camada multiplica o sinal pelos seus pesos. Se eles começam grandes demais, o
        sinal explode de camada em camada. Se começam pequenos demais, ele some.
      </li>
      <li>
        <strong>Normalização de lote.</strong> Em vez de torcer para a escala continuar boa, a rede a corrige na entrada de
        cada camada, a cada passo.
      </li>
    </ul>

    <h2>Fórmula</h2>
    <p>
      Um <strong>otimizador</strong> é a regra que transforma o gradiente num passo. As três regras abaixo valem para cada
      peso e cada viés, separadamente. O <strong>SGD</strong> só olha o gradiente de agora:
    </p>
    <div class="formula">w ← w − η × g</div>
    <p>O <strong>momento</strong> guarda uma velocidade, v, que acumula os gradientes anteriores:</p>
    <div class="formula">v ← β × v + g<br>w ← w − η × v</div>
    <p>
      O valor típico de β é 0,9: a cada passo, a bola conserva 90% da velocidade. Se o gradiente for sempre 1, v vale 1,
      depois 1,9, depois 2,71, e tende a 1 ÷ (1 − β) = 10. Embalado, o momento anda 10 vezes o que o SGD andaria com a mesma
      taxa.
    </p>
    <p>O <strong>Adam</strong>, de Kingma e Ba, guarda duas médias:</p>
    <div class="formula">
      m ← β₁ × m + (1 − β₁) × g<br>v ← β₂ × v + (1 − β₂) × g²<br><var>m̂</var> = m ÷ (1 − β₁<sup>t</sup>)<br><var>v̂</var> = v ÷
      (1 − β₂<sup>t</sup>)<br>w ← w − η × <var>m̂</var> ÷ (√<var>v̂</var> + ε)
    </div>
    <ul>
      <li>
        w é o peso, g = ∂L/∂w é o gradiente da perda no lote e η é a taxa de aprendizado, o <code>lr</code> do código.
      </li>
      <li>m é a média dos gradientes recentes, com β₁ = 0,9. Ela dá a direção.</li>
      <li>
        v, aqui, não é a velocidade: é a média dos gradientes ao quadrado, com β₂ = 0,999. A raiz dela é o tamanho típico do
        gradiente. O ε = 10⁻⁸ só evita a divisão por zero.
      </li>
      <li>
        t é o número do passo, contado de 1. As duas médias começam em zero e, por isso, saem pequenas demais no início: no
        primeiro passo, m = 0,1 × g. Dividir por (1 − β<sup>t</sup>) corrige isso.
      </li>
    </ul>
    <p class="destaque">
      💡 No primeiro passo do Adam, m̂ = g e √v̂ = |g|. A divisão dá +1 ou −1, e o peso anda η, seja o gradiente 6 ou 6.000. No
      Adam, a taxa é a ordem de grandeza do passo. No SGD, ela multiplica o gradiente. Por isso a taxa boa de um não serve
      para o outro.
    </p>

    <h2>Épocas e lotes na prática</h2>
    <p>
      São 50.000 amostras, em lotes de 128. Uma época tem ⌈50.000 ÷ 128⌉ = ⌈390,625⌉ = <strong>391 passos</strong>. Os 390
      primeiros lotes são cheios e levam 390 × 128 = 49.920 amostras. O último fica com as 80 que sobram. Em 10 épocas, são
      391 × 10 = 3.910 passos.
    </p>
    <p>
      Os dados são embaralhados a cada época, para que os lotes nunca se repitam. Sem isso, um arquivo ordenado por classe
      daria lotes inteiros de uma classe só, e a rede aprenderia a responder a última que viu.
    </p>
    ${figuraEpoca()}
    <ul>
      <li>
        <strong>Lotes pequenos (16 a 64):</strong> gradientes com mais ruído, mais passos por época e menos memória.
      </li>
      <li>
        <strong>Lotes grandes (512 ou mais):</strong> gradientes mais estáveis e melhor uso da GPU, que calcula muitos
        exemplos de uma vez. Em troca, dão poucos passos por época, costumam pedir uma taxa maior e podem generalizar um pouco
        pior.
      </li>
      <li>
        <strong>Dobrou o lote? Suba a taxa.</strong> No SGD, a regra de bolso é a proporção: metade dos passos, cada um com o
        dobro do tamanho. Ela vale até o passo ficar maior que o vale.
      </li>
    </ul>

    <h2>Inicialização dos pesos</h2>
    <p>
      Um neurônio com n entradas calcula z = x₁w₁ + … + xₙwₙ. Se os pesos são sorteados de forma independente, com média
      zero, as variâncias das n parcelas se somam:
    </p>
    <div class="formula">Var(z) = n × Var(w) × E[x²]</div>
    <p>
      E[x²] é a média dos quadrados das entradas, o tamanho do sinal que chega. A camada multiplica esse tamanho por
      n × Var(w). Para ele sair como entrou, é preciso que Var(w) = 1 ÷ n: quanto mais entradas, menores os pesos. Daí vêm as
      duas receitas:
    </p>
    <div class="formula">
      Xavier, para tanh:<br>Var(w) = 2 ÷ (n<sub>entrada</sub> + n<sub>saída</sub>)<br><br>He, para ReLU:<br>Var(w) = 2 ÷
      n<sub>entrada</sub><br>desvio = √(2 ÷ n<sub>entrada</sub>)
    </div>
    <p>
      A de <strong>Xavier</strong> (ou Glorot) é um meio-termo entre 1 ÷ n<sub>entrada</sub>, que conserva o sinal na ida, e
      1 ÷ n<sub>saída</sub>, que conserva o gradiente na volta. A de <strong>He</strong> (ou Kaiming) leva em conta que a
      ReLU zera metade dos valores e, com isso, corta E[x²] pela metade. O fator 2 repõe essa metade.
    </p>
    <p>Numa camada de 256 entradas e 128 saídas:</p>
    ${tabela(
      ['Receita', 'Variância', 'Desvio padrão'],
      (
        [
          ['He', 256],
          ['Xavier', 256 + 128],
        ] as const
      ).map(([nome, n]) => [nome, `2 ÷ ${n} = ${formatar(2 / n, 4)}`, formatar(Math.sqrt(2 / n), 4)]),
    )}
    <p>
      E por que sortear? Se todos os pesos começam iguais, em zero por exemplo, os neurônios de uma camada calculam a mesma
      coisa. Recebem então o mesmo gradiente, dão o mesmo passo e continuam iguais para sempre. O sorteio
      <strong>quebra a simetria</strong>. Os vieses podem começar em zero, porque os pesos já diferenciam os neurônios.
    </p>
    <p>
      No PyTorch, o <code>nn.Linear</code> já sorteia pesos razoáveis para redes de poucas camadas, com variância
      1 ÷ (3 × n<sub>entrada</sub>). Para pedir He, a escolha certa com muitas camadas de ReLU, use
      <code>nn.init.kaiming_normal_</code>.
    </p>

    <h2>Gradiente que some e que explode</h2>
    <p>
      Na volta acontece o mesmo que na ida. O gradiente que chega a uma camada é o da camada seguinte, vezes os pesos, vezes a
      derivada da ativação. Depois de dez camadas, ele é um produto de dez fatores desses. Olhe só para as derivadas. A da
      sigmoide vale no máximo 0,25, em z = 0. A da ReLU vale 1 sempre que o neurônio está ativo:
    </p>
    <div class="formula">10 sigmoides:<br>0,25¹⁰ ≈ 0,00000095<br><br>10 ReLUs ativas:<br>1¹⁰ = 1</div>
    <p>
      Na melhor das hipóteses, as dez sigmoides deixam passar 9,5 × 10⁻⁷ do gradiente. Com SGD, a primeira camada quase
      não sai do lugar. É o
      <strong>gradiente que some</strong>. Com pesos grandes, os fatores passam de 1, e vem o
      <strong>gradiente que explode</strong>: um passo enorme estraga os pesos, os números estouram e a perda vira NaN (<em>not
      a number</em>).
    </p>
    ${figuraDerivadas()}
    <p>Os remédios se somam, e uma rede profunda costuma usar vários:</p>
    <ul>
      <li><strong>ReLU e as suas variantes</strong> nas camadas ocultas.</li>
      <li>
        <strong>Inicialização de He ou de Xavier</strong>, para os fatores começarem perto de 1 com ReLU ou tanh. Com sigmoide,
        cada camada ainda divide o gradiente por cerca de 4.
      </li>
      <li><strong>Normalização de lote</strong>, o assunto da próxima seção.</li>
      <li>
        <strong>Conexões residuais:</strong> o bloco devolve x + f(x), e não só f(x). A soma abre um atalho de derivada 1, por
        onde o gradiente volta inteiro. São a base das redes muito profundas e dos Transformers, como mostra a lição
        <a href="#/deep-learning/atencao-transformers/teoria">Atenção e Transformers</a>, e portanto dos modelos de
        <a href="#/ia-generativa/como-funciona-llm/teoria">Como um LLM funciona</a>, de IA generativa.
      </li>
      <li>
        <strong>Corte do gradiente</strong> (<em>gradient clipping</em>), contra a explosão: se a norma do gradiente, o
        comprimento dele, passa de um limite, ele é encolhido até o limite. O gradiente (30, 40) tem norma 50; com limite 5, vira (3, 4). A direção é a
        mesma.
      </li>
    </ul>

    <h2>Batch normalization</h2>
    <p>
      A inicialização acerta a escala no primeiro passo. Depois, os pesos mudam. A <strong>normalização de lote</strong>
      (BatchNorm), de Ioffe e Szegedy, padroniza de novo a cada forward, em geral entre a camada linear e a ativação. Para cada neurônio, ela
      calcula a média μ e a variância σ² dos valores x que ele produziu no lote:
    </p>
    <div class="formula"><var>x̂</var> = (x − μ) ÷ √(σ² + ε)<br>y = γ × <var>x̂</var> + β</div>
    <p>
      Aqui, y é a saída da normalização, e γ e β são aprendidos, como qualquer peso (este β não é o do momento). Com eles, a
      rede escolhe a escala e o centro que preferir. Um neurônio deu 1, 3, 5 e 7 num lote de quatro exemplos. Com
      ε = 0,00001, γ = 2 e β = 1:
    </p>
    <ol>
      <li><strong>Média:</strong> μ = (1 + 3 + 5 + 7) ÷ 4 = 4.</li>
      <li><strong>Variância:</strong> σ² = (9 + 1 + 1 + 9) ÷ 4 = 5, e √(5 + 0,00001) = 2,236.</li>
      <li><strong>Normalizar:</strong> x̂ = ${lista(exemplo.normalizado)}. A média é 0, e o desvio padrão, 1.</li>
      <li><strong>Escalar e deslocar:</strong> y = 2 × x̂ + 1 = ${lista(exemplo.saida)}.</li>
    </ol>
    ${figuraNormalizacao()}
    <p class="destaque">
      ⚠️ Na hora de prever, não há um lote confiável: pode chegar um exemplo só. A camada usa então médias móveis de μ e de σ²,
      acumuladas durante o treino. É por isso que se põe o modelo em modo de avaliação, com <code>modelo.eval()</code>. Sem
      isso, a previsão de um cliente depende de quem mais veio no lote.
    </p>
    <p>
      A normalização de lote permite taxas maiores e deixa o treino menos sensível à inicialização. Também regulariza um
      pouco, porque μ e σ² mudam de lote para lote, e isso é ruído. Com lotes muito pequenos, o ruído é demais. Nesse caso, e
      nos Transformers, usa-se a <strong>LayerNorm</strong>: a mesma conta, feita sobre os neurônios de um exemplo, e não
      sobre os exemplos de um lote.
    </p>

    <h2>Agendamento do learning rate</h2>
    <p>
      A melhor taxa muda durante o treino. No começo, o fundo do vale está longe, e passos grandes poupam tempo. No fim, o que
      resta do gradiente é quase só o ruído do lote, e passos grandes fazem os pesos quicar em volta do mínimo. Uma
      <strong>agenda</strong> (<em>schedule</em>) diz qual é a taxa de cada época. Veja três, para uma taxa máxima de 0,1 e
      100 épocas.
    </p>
    <p>
      <strong>Degraus.</strong> Multiplique a taxa por 0,1 nas épocas 40 e 70. Ela vale 0,1, depois 0,01, depois 0,001.
    </p>
    <p><strong>Cosseno.</strong> A taxa desce suavemente até zero. Na época t, de um total de T:</p>
    <div class="formula">η(t) = ½ × η<sub>máx</sub><br>× (1 + cos(π × t ÷ T))</div>
    <p>
      Na época 25, ela é ½ × 0,1 × (1 + cos 45°) = 0,05 × 1,7071 = 0,0854. Na época 50, o cosseno é zero, e ela vale 0,05. Na
      época 100, chega a 0.
    </p>
    <p>
      <strong>Warmup</strong> (aquecimento). A taxa parte de perto de 0 e sobe até o máximo nas primeiras épocas: por exemplo,
      η<sub>máx</sub> × t ÷ 5 nas 5 primeiras. No início, os gradientes variam muito, e o v̂ do Adam é a média de poucos
      valores, uma estimativa ruim. Melhor ir devagar. Quase todo Transformer é treinado com warmup seguido de uma descida,
      muitas vezes em cosseno.
    </p>
    ${figuraAgendas()}

    <h2>Como ler as curvas de perda</h2>
    <p>
      Ao fim de cada época, anote a perda (a <em>loss</em>) no treino e na validação. Leia primeiro a curva de treino: ela diz
      se a otimização funciona. Só depois olhe a de validação, que diz se o que a rede aprendeu serve para dados novos.
    </p>
    ${figuraCurvas()}
    <ul>
      <li>
        <strong>A perda de treino sobe, salta muito ou vira NaN: taxa alta.</strong> Divida a taxa por 3 ou por 10. Se os
        saltos são só no começo, use warmup; se são raros e enormes, corte o gradiente.
      </li>
      <li>
        <strong>Ela desce devagar, quase em linha reta: taxa baixa.</strong> Multiplique a taxa por 3 ou por 10.
      </li>
      <li>
        <strong>Ela desce e estaciona alta: underfitting.</strong> Se outra taxa não resolve, falta capacidade à rede ou
        informação às features.
      </li>
      <li>
        <strong>Ela desce, e a de validação passa a subir: <a href="#/ml/overfitting/teoria">overfitting</a>.</strong> A
        otimização está funcionando, e a rede decora o treino. Fique com os pesos da melhor época, consiga mais dados ou
        <a href="#/deep-learning/regularizacao/teoria">regularize</a>.
      </li>
      <li>
        <strong>As duas descem e se acalmam: saudável.</strong> Uma pequena distância entre elas é normal. Um solavanco isolado,
        como o da última época no primeiro gráfico, ainda não é uma tendência.
      </li>
    </ul>
    <p>
      Para saber o que é uma perda alta, compare com o chute. Com duas classes equilibradas, quem responde sempre 50% tem
      entropia cruzada ln 2 ≈ 0,69. Com dez classes, o chute custa ln 10 ≈ 2,30. Uma curva parada nesse valor é de uma rede
      que não aprendeu nada.
    </p>
    <p class="destaque">
      🔧 Antes de um treino longo, treine num único lote, de uns 16 exemplos, por algumas centenas de passos. A perda tem que
      chegar perto de zero; nas luas do projeto, chega a ${formatar(perdaNumLoteSo, 4)}. Se a rede não consegue decorar 16 exemplos, procure um erro
      no código ou nos dados antes de ajustar qualquer outra coisa.
    </p>

    <h2>O treino, medido</h2>
    <p>
      O projeto guiado treina <a href="#/deep-learning/do-mlp-ao-deep/teoria">MLPs</a> em numpy para separar duas meias-luas
      encaixadas, com 600 pontos de treino e 2.000 de validação. Um único treino pode dar sorte. Por isso, repetimos as
      comparações com ${SEMENTES} sementes, que mudam os pesos iniciais e a ordem dos lotes.
    </p>

    <h3>O sinal em 20 camadas</h3>
    <p>
      Entradas de desvio padrão 1 atravessam 20 camadas de ReLU, de largura 128, sem treino nenhum. Pela fórmula da variância,
      pesos de desvio d multiplicam a escala do sinal por d × √(128 ÷ 2) = 8d a cada camada.
    </p>
    ${tabela(
      ['Desvio dos pesos', 'Fator por camada', 'Escala na camada 20'],
      [
        ['0,01', '0,08', cientifico(sinal.pequeno.final)],
        ['Xavier: 0,088', '0,71', formatar(sinal.xavier.final, 5)],
        ['He: 0,125', '1', `<strong>${formatar(sinal.he.final)}</strong>`],
        ['0,2', '1,6', cientifico(sinal.grande.final)],
      ],
    )}
    ${figuraSinal()}
    <p>
      Entre 0,125 e 0,2 parece haver pouca diferença, mas a razão entre eles, 1,6, se repete em cada camada: 1,6²⁰ ≈ 12.000.
      Com a normalização de lote antes de cada ReLU, o desvio deixa de importar: os pesos de 0,01 terminam com escala ${formatar(normalizado.pequeno)}, e os de
      0,2, com ${formatar(normalizado.grande)}.
    </p>

    <h3>Dezesseis neurônios que são um só</h3>
    <p>
      Uma rede com duas camadas de 16 neurônios começa com todos os pesos em 0,1. Depois de 10 épocas, os 16 da primeira camada
      continuam idênticos. Ela acerta ${p1(simetria.iguais)}, e a rede sorteada, ${p1(simetria.aleatorios)}. Parece pouco,
      porque nenhuma das duas aprendeu a curva ainda. Com ${simetriaLonga.epocas} épocas, na mediana das sementes, a sorteada
      chega a ${p1(simetriaLonga.aleatorios)}, e a simétrica empaca em ${p1(simetriaLonga.iguais)}. Um único neurônio traça uma
      reta, por mais cópias que tenha.
    </p>

    <h3>O otimizador ou a taxa?</h3>
    <p>
      Primeiro, um vale estreito, com curvatura 1 numa direção e 100 na outra. Como mostra a lição de
      <a href="#/deep-learning/backpropagation/teoria">backpropagation</a>, a direção íngreme proíbe ao SGD taxas acima de
      2 ÷ 100, e a direção plana fica lenta. Cada otimizador corre com a melhor de sete taxas:
    </p>
    ${tabela(
      ['Otimizador', 'Melhor taxa', 'Passos até a perda 10⁻⁶'],
      (
        [
          ['SGD', vale.sgd],
          ['Momento', vale.momento],
          ['Adam', vale.adam],
        ] as const
      ).map(([nome, { lr, passos }]) => [nome, enxuto(lr), String(passos)]),
    )}
    <p>
      Aqui a vantagem é do método: nenhuma taxa salva o SGD. Nas luas, a história parece se repetir. Em 15 épocas, o SGD com
      taxa 0,1 acerta ${p1(acuracia.sgd)}; o momento com 0,05, ${p1(acuracia.momento)}; e o Adam com 0,01,
      ${p1(acuracia.adam)}. Mas o momento, embalado, anda como um SGD de taxa 0,5. E se o SGD também pudesse?
    </p>
    ${figuraVarredura()}
    <p>
      Dá empate: com a taxa certa, os três acertam 96%. O que o Adam oferece neste problema é uma faixa boa um pouco mais
      larga. Ele passa de 94% com taxas de 0,01 a 0,3; o momento, de 0,05 a 0,5; o SGD, de 0,3 a 3. Comparar otimizadores sem
      ajustar a taxa de cada um é comparar taxas.
    </p>

    <h3>O lote grande dá poucos passos</h3>
    <p>O mesmo SGD, por 15 épocas, com três tamanhos de lote. As taxas 0,4 e 1,6 são 0,1 × lote ÷ 32.</p>
    ${tabela(
      ['Lote', 'Taxa', 'Passos', 'Acurácia'],
      lotes.map((l) => [String(l.lote), enxuto(l.lr), formatar(l.passos, 0), p1(l.acuracia)]),
    )}
    <p>
      Com a mesma taxa, o lote 512 perde 10 pontos para o lote 8. Subir a taxa recupera uma parte, em
      ${lotesRepetidos.proporcionalVence} das ${SEMENTES} sementes. A culpa é dos 30 passos, e não da falta de ruído. Com
      ${lotesRepetidos.mesmosPassos.epocas} épocas, o lote 512 dá tantos passos quanto o lote 8, e os dois empatam:
      ${p1(lotesRepetidos.mesmosPassos.acuracia)} e ${p1(lotesRepetidos.pequeno)}, nas medianas. Só que, para isso, ele
      precisou de quase 38 vezes as épocas.
    </p>

    <h3>A agenda acalma o fim do treino</h3>
    <p>
      O Adam com taxa 0,05 desce depressa. Nas últimas sete de 20 épocas, porém, a perda de treino salta entre
      ${formatar(Math.min(...fimConstante), 3)} e ${formatar(Math.max(...fimConstante), 3)}. A perda de validação termina em
      ${formatar(agendas.constante.validacao)}. Com degraus, termina em ${formatar(agendas.degraus.validacao)}, e com o
      cosseno, em ${formatar(agendas.cosseno.validacao)}.
    </p>
    ${figuraFimDoTreino()}
    <p>
      A oscilação cai em todas as sementes. A validação melhora em ${agendasRepetidas.vencem} das ${SEMENTES}, porque às vezes a
      taxa constante dá a sorte de parar num ponto bom. A pior perda de validação cai de
      ${formatar(agendasRepetidas.pior.constante, 3)} para ${formatar(agendasRepetidas.pior.comAgenda, 3)}. Entre degraus e cosseno, a
      validação empata.
    </p>
    <p>
      Uma taxa constante menor também evita o pior: com 0,005, ele é ${formatar(agendasRepetidas.pior.constanteMenor, 3)}. Para ser
      justo, dê a cada lado a sua melhor taxa. A agenda ainda fica um pouco à frente, com perda média de
      ${formatar(agendasRepetidas.melhorTaxa.comAgenda, 3)}, contra ${formatar(agendasRepetidas.melhorTaxa.constante, 3)}.
    </p>

    <h3>Um alarme não substitui o gráfico</h3>
    <p>
      A última etapa transforma a leitura das curvas em quatro regras, e elas acertam os quatro treinos da figura das curvas
      de perda. Mas
      regras assim são grosseiras. Com taxa 20, o SGD termina no chute, perto de 50% de acerto, nas ${SEMENTES} sementes. A
      regra "a última perda é maior que a primeira" só percebe ${divergenciasReconhecidas} delas: a primeira perda é medida ao
      fim da primeira época, quando o estrago já pode estar feito.
    </p>

    <h3>O treino, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se a resposta preocupa'],
      [
        ['1. A rede decora um lote só?', 'Procure um erro no código ou nos dados.'],
        ['2. O sinal chega à última camada?', 'Use He com ReLU, ou normalização.'],
        ['3. Os pesos foram sorteados?', 'Sorteie: pesos iguais não se separam.'],
        [
          '4. A perda de treino cai com firmeza?',
          'Multiplique ou divida a taxa por 3 antes de trocar de otimizador.',
        ],
        ['5. Quantos passos o treino dá?', 'Com lote grande, suba a taxa ou o número de épocas.'],
        ['6. A perda assenta no fim?', 'Reduza a taxa com uma agenda.'],
        ['7. A validação acompanha o treino?', 'Pare na melhor época e regularize.'],
      ],
    )}

    <h2>Exemplo resolvido</h2>
    <p>
      Dois passos de cada otimizador na perda L = w², cujo gradiente é g = 2w e cujo mínimo fica em zero. Todos partem de
      w = 3, com η = 0,1.
    </p>
    <h3>SGD</h3>
    <ol>
      <li>g = 6, e w = 3 − 0,1 × 6 = 2,4.</li>
      <li>g = 4,8, e w = 2,4 − 0,1 × 4,8 = <strong>1,92</strong>. O passo encolhe junto com o gradiente.</li>
    </ol>
    <h3>Momento, com β = 0,9</h3>
    <ol>
      <li>g = 6 e v = 6. Então w = 2,4, como no SGD.</li>
      <li>
        g = 4,8 e v = 0,9 × 6 + 4,8 = 10,2. Então w = 2,4 − 1,02 = <strong>1,38</strong>. O gradiente diminuiu, e o passo
        cresceu. No quarto passo, a bola cruza o zero e vai a −0,93.
      </li>
    </ol>
    <h3>Adam</h3>
    <ol>
      <li>
        g = 6, m = 0,6 e v = 0,036. Corrigidas, as médias são m̂ = 0,6 ÷ 0,1 = 6 e v̂ = 0,036 ÷ 0,001 = 36. Então
        w = 3 − 0,1 × 6 ÷ √36 = 2,9.
      </li>
      <li>
        g = 5,8, m = 1,12 e v = 0,069604. Corrigidas, m̂ = 1,12 ÷ 0,19 = 5,895 e v̂ = 0,069604 ÷ 0,001999 = 34,82. Então
        w = 2,9 − 0,1 × 5,895 ÷ 5,901 = <strong>2,8001</strong>.
      </li>
    </ol>
    <p>
      O Adam ficou por último: andou cerca de η por passo, sem ligar para o tamanho do gradiente. Com um peso só, isso não
      ajuda. Ajuda quando há milhões deles, cada um com gradientes de um tamanho.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Um bom ponto de partida é ReLU com He, entradas padronizadas, lotes de 32 a 128, Adam e uma agenda em cosseno. Depois,
      ajuste a taxa antes de qualquer outra coisa. O padrão do Adam é 0,001, e é só um padrão: nas luas, com 15 épocas, ele
      para em 88%, e 0,01 chega a 96%.
    </p>
    <p>
      O programa abaixo junta as peças. O PyTorch não roda nos exercícios deste curso; use o seu computador ou um notebook
      hospedado. A lição <a href="#/deep-learning/pytorch-essencial/teoria">PyTorch essencial</a> explica o laço linha por
      linha.
    </p>
    ${codigo(NO_PYTORCH)}
    <p>
      A perda de validação termina perto de 0,09. As camadas antes da normalização não têm viés porque ele sumiria ao se
      subtrair a média; quem faz o papel dele é o β. Para usar o momento, troque o otimizador por
      <code>torch.optim.SGD(modelo.parameters(), lr=0.05, momentum=0.9)</code>.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>AdamW:</strong> o Adam com <em>weight decay</em>, que encolhe um pouco os pesos a cada passo. É a escolha usual
        nos Transformers, e está na próxima lição, de <a href="#/deep-learning/regularizacao/teoria">regularização</a>.
      </li>
      <li>
        <strong>Até onde vai o lote:</strong> Goyal e colegas treinaram um classificador de imagens com lotes de 8.192 sem
        perder acurácia, com a taxa proporcional e warmup. Com lotes ainda maiores, o erro voltou a subir.
      </li>
      <li>
        <strong>Acumulação de gradiente:</strong> se o lote não cabe na memória, tire a média dos gradientes de vários lotes
        menores e dê um passo só. O resultado é o do lote grande, a não ser que haja normalização de lote, que só enxerga um
        pedaço de cada vez.
      </li>
      <li>
        <strong>Um método de trabalho:</strong> o ensaio de Karpathy, na lista de leituras, ensina a começar pelo modelo mais
        simples e mudar uma coisa por vez.
      </li>
    </ul>
  `;
}
