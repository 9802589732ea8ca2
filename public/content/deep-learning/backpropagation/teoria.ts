/*
 * Produces the theory page of the lesson as one HTML string. Measured numbers come from medidas,
 * the worked example from exemploResolvido, and further training comparisons from dados; small
 * formatters turn them into text with a decimal comma. The figures are generated in place, from
 * the same measurements and example, so drawings and paragraphs agree. Much of the prose still
 * states typed numbers and conclusions, which are true only while the data keeps its present
 * shape. There is no state kept between calls.
 */
import { formatar, inteiro, n4, numero, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/backpropagation';
import { cincoEpocas, comTaxaPropria, exemploResolvido, outrasLogisticas } from './dados';
import { figuraEntropia, figuraEps, figuraGrafo, figuraPerdas } from './figuras';
import { exato, potencia, vetor } from './numeros';

/**
 * Writes a matrix row by row. Values are separated by semicolons because the comma is already the
 * decimal mark, so [[0.5, 0.2]] written with exato becomes [[0,5; 0,2]]. The inner arrow passes
 * only the value, which keeps the index given by map away from escrever. The default of four
 * decimals suits computed results, and exato is passed for starting weights that are exact.
 */
const matriz = (linhas: readonly (readonly number[])[], escrever: (valor: number) => string = n4) =>
  `[${linhas.map((linha) => `[${linha.map((v) => escrever(v)).join('; ')}]`).join(', ')}]`;

/**
 * Takes its parameter list from tabela itself, so the two signatures cannot drift apart. It is
 * used for the tables whose cells hold vectors or many columns, while the others call tabela
 * directly.
 */
const rolavel = (...args: Parameters<typeof tabela>) =>
  `<div class="tabela-rolavel">${tabela(...args)}</div>`;

/**
 * Everything is evaluated while the template is being filled, so a call also recomputes the worked
 * example and draws the four figures. The section order matters to the reader: the tables of the
 * worked example use the names z₁, h, δ₂ and the three matrix rules introduced under the formula
 * heading, and the figure of the graph announces the list and table that come right after it.
 */
export function teoria(): string {
  // Some of these lists are read by position next to typed text. The sentence about η = 0.039
  // takes taxas[3], and the one comparing batches of 8 and 512 divides ruido[0] by ruido[3], where
  // √64 = 8 is the predicted ratio. Inserting or reordering entries would leave the prose quoting
  // the wrong row. For memory, 100 layers × 1,024 × 64 examples are 6,553,600 floats, or 25 MB at
  // 4 bytes each; multiplying by 4096 / 64 scales that to 1,600 MB for the larger batch.
  const { autograd, conferencia, custo, logistica, taxas, ruido, memoria } = medidas;
  // Two snapshots of the same 2-2-1 network, before and after one step with η = 0.5, each with its
  // weights and the results of its forward pass. The update table puts their weights side by side.
  // For the first weight of W₂ the step is 0.6 − 0.5 × (−0.0768) = 0.6384, and the loss goes from
  // 0.0962 to 0.0863.
  const { antes, depois } = exemploResolvido();
  // The gradients come from the snapshot before the step, because the update subtracts gradients
  // computed with the old weights. Using those of depois would break the arithmetic shown to the
  // reader. W1 is stored by input row, so W1[0] is x₁ × δ₁ and W1[1] is x₂ × δ₁; with x = (1; 0.5)
  // the second is half the first, which the text points out.
  const { gradiente } = antes;

  // Numbers typed in the prose do not follow the data: the explanations of the learning-rate
  // limit, the inputs (1; 0.5) in the forward list, and the outputs quoted in the PyTorch
  // comments. Changing the worked example means revisiting all of them. In the learning-rate
  // table, passos is either a step count or a text for a rate that has no count, and the typeof
  // test formats the first as an integer and sets the second in bold. The −1 < 1 − η·λ < 1 rule
  // gives the 2 ÷ 50 = 0.04 typed in its heading.
  return html`
    <h2>O que é</h2>
    <p>
      Treinar uma rede é ajustar os pesos para que a perda caia. Para cada peso, a pergunta é a mesma: se ele subir um
      pouquinho, quanto a perda muda? A resposta é a derivada da perda em relação ao peso, ∂L/∂w. A lista de todas essas
      derivadas é o <strong>gradiente</strong>. O <strong>backpropagation</strong>, ou backprop, calcula todas de uma vez,
      aplicando a regra da cadeia da saída para a entrada. O <strong>gradiente descendente</strong> as usa para dar um passo:
      w ← w − η·gradiente.
    </p>
    <p>
      São três peças, cada uma com o seu serviço. A perda mede o erro. O backprop diz quanto da culpa cabe a cada peso. O
      otimizador decide o passo. A visão geral do treino está em <a href="#/ml/redes-neurais">Redes neurais</a>, e a rede que
      vamos treinar, em <a href="#/deep-learning/do-mlp-ao-deep">Do perceptron ao MLP profundo</a>. Aqui, abrimos a peça do
      meio.
    </p>

    <h2>Intuição</h2>
    <ul>
      <li>
        <strong>Descer a montanha na neblina.</strong> Você não vê o vale, mas sente a inclinação sob os pés. O gradiente
        aponta para onde a perda sobe mais depressa, então você anda no sentido contrário. Quem regula o tamanho do passo é a
        taxa de aprendizado, η (eta).
      </li>
      <li>
        <strong>A regra da cadeia são engrenagens.</strong> A roda A dá 3 voltas a cada volta de B, e B dá 2 a cada volta de C.
        Então A dá 3 × 2 = 6 voltas a cada volta de C. Numa rede, o peso mexe no neurônio, que mexe na previsão, que mexe na
        perda. Cada elo tem a sua <strong>derivada local</strong>, e a derivada da perda em relação ao peso é o produto das que
        estão no caminho.
      </li>
      <li>
        <strong>Por que "back".</strong> A ida, dos dados até a perda, é o <strong>forward</strong>, e os valores dela ficam
        guardados. A volta é o <strong>backward</strong>: cada camada recebe o gradiente da seguinte, multiplica pela sua
        derivada local e passa adiante. Todos os caminhos terminam na mesma perda. Começando por ela, a parte que eles têm em
        comum é calculada uma vez só. Por isso a volta custa mais ou menos o que custa a ida, mesmo com milhões de pesos.
      </li>
      <li>
        <strong>A taxa de aprendizado.</strong> Pequena demais, o treino leva uma eternidade. Grande demais, cada passo pula
        por cima do vale, e a perda sobe. O laboratório dos <strong>otimizadores</strong> mostra as duas coisas. O outro,
        <strong>backpropagation passo a passo</strong>, refaz a rede do exemplo resolvido, e nele você pode mudar qualquer valor.
      </li>
    </ul>

    <h2>Fórmula</h2>
    <p>
      Tudo começa na perda L de um exemplo, com alvo y e previsão ŷ. A perda de um conjunto é a média. Na regressão, usa-se o
      erro ao quadrado, cuja média é o <strong>MSE</strong>. O ½ só serve para a derivada sair limpa, ∂L/∂ŷ = ŷ − y:
    </p>
    <div class="formula">L = ½(ŷ − y)²</div>
    <p>
      Com duas classes, ŷ é a probabilidade da classe 1, também escrita p. A perda é a <strong>entropia cruzada
      binária</strong>, o log loss da <a href="#/ml/regressao-logistica/teoria">regressão logística</a>:
    </p>
    <div class="formula">L = −[y×ln(ŷ) + (1−y)×ln(1−ŷ)]</div>
    <p>Com mais classes, é a <strong>entropia cruzada categórica</strong>:</p>
    <div class="formula">L = −ln(probabilidade<br>da classe certa)</div>
    <p>
      Umas contas rápidas. Com y = 1 e ŷ = 0,8, a perda binária é −ln(0,8) = ${n4(-Math.log(0.8))}. Com y = 0 e o mesmo ŷ,
      seria −ln(0,2) = ${n4(-Math.log(0.2))}. Se a <a href="#/deep-learning/do-mlp-ao-deep/teoria">softmax</a> dá
      as probabilidades (0,659; 0,242; 0,099) e a classe certa é a 0, a primeira, a
      perda é −ln(0,659) = ${numero(-Math.log(0.659), 3)}. E o MSE de y = (3; 5) e ŷ = (2,5; 6), sem o ½, é a média de
      (0,25; 1): 0,625.
    </p>
    ${figuraEntropia()}
    <p>
      <strong>O passo e a regra da cadeia.</strong> Cada peso anda contra a sua derivada. Num neurônio de saída, o peso w entra
      na soma z, que vira ŷ, que vira L. São três elos, e a derivada é o produto dos três:
    </p>
    <div class="formula">w ← w − η×∂L/∂w</div>
    <div class="formula">∂L/∂w = ∂L/∂ŷ × ∂ŷ/∂z × ∂z/∂w</div>
    <p>Bastam poucas derivadas locais:</p>
    <ul>
      <li><strong>Sigmoide:</strong> σ′(z) = σ(z)·(1 − σ(z)). O forward já calculou σ(z), e é só reaproveitar.</li>
      <li><strong>Soma ponderada,</strong> z = Σ wᵢxᵢ + b: ∂z/∂wᵢ = xᵢ, ∂z/∂b = 1 e ∂z/∂xᵢ = wᵢ.</li>
      <li><strong>Outras ativações:</strong> a derivada da tanh é 1 − tanh²(z). A da ReLU é 1 onde z > 0 e 0 onde z &lt; 0.</li>
    </ul>
    <p>
      Falta uma regra. Um neurônio oculto alimenta vários neurônios da camada seguinte, e chega à perda por vários caminhos.
      <strong>Ao longo de um caminho, multiplica-se; entre caminhos, soma-se.</strong> O produto de matrizes faz as duas coisas
      de uma vez. Tome uma camada z = h·W + b, em que h tem um exemplo por linha, e chame de δ (delta) o ∂L/∂z que chegou até
      ela:
    </p>
    <div class="formula">
      ∂L/∂W = hᵀ·δ<br>∂L/∂b = soma das linhas de δ<br>δ<sub>ant</sub> = (δ·Wᵀ) ⊙ f′(z<sub>ant</sub>)
    </div>
    <p>
      As duas primeiras linhas dão os gradientes da camada, já somados sobre os exemplos: o de b tem um valor por neurônio.
      A terceira dá o δ da camada anterior, aquela que produziu
      h = f(z<sub>ant</sub>); ⊙ é o produto elemento a elemento. Repetir as três, da última camada à primeira, é o
      backpropagation inteiro. Confira pelos formatos: com h de (64, 5) e δ de (64, 3), hᵀ·δ tem (5, 3), o formato de W.
    </p>

    <h2>O backpropagation, medido</h2>
    <p>O projeto guiado escreve o backward em numpy e confere cada peça. Os números abaixo vêm dele.</p>

    <h3>Um autograd de bolso</h3>
    <p>
      Imagine um número que lembra de onde veio. Ao calcular c = a·b, ele anota os pais, a e b, e as derivadas locais, b e a.
      No fim do forward, as anotações formam o <strong>grafo computacional</strong>, e basta percorrê-lo ao contrário. Isso se
      chama diferenciação automática, ou <strong>autograd</strong>, e cabe numa classe de umas 30 linhas.
    </p>
    <p>
      Na rede 2-2-1 do exemplo resolvido, mais abaixo, a classe dá a perda ${n4(autograd.perda)},
      ∂L/∂W₂ = ${vetor(autograd.gradW2)} e ∂L/∂W₁ = ${matriz(autograd.gradW1)}. São os valores da tabela feita à mão. O
      <code>loss.backward()</code> do PyTorch faz o mesmo, com operações sobre tensores (os arrays dele) no lugar de números.
    </p>

    <h3>Conferir com diferenças finitas, e o eps certo</h3>
    <p>
      Uma derivada também se mede: mexa em w um valor pequeno, eps, e veja quanto a função muda. É o método das
      <strong>diferenças finitas</strong>. A diferença para frente é (f(w + eps) − f(w))/eps. A central olha para os dois
      lados: (f(w + eps) − f(w − eps))/(2·eps). Parece que o menor eps seria sempre o melhor. Não é.
    </p>
    ${figuraEps()}
    <p>
      Com o eps certo, a conferência é decisiva. Calcule o gradiente u pelo backward e o gradiente numérico v pela diferença
      central, um peso de cada vez. Compare os dois pelo <strong>erro relativo</strong>, ‖u − v‖/(‖u‖ + ‖v‖), em que ‖·‖ é a
      norma, o comprimento do vetor. Num MLP 4 → 5 → 3 → 1, ele é da ordem de ${potencia(conferencia.expoenteDoCerto)}. Com
      um defeito típico, o gradiente dos pesos da primeira camada pela metade, salta para ${formatar(conferencia.erroDoBug)}.
    </p>
    <p class="destaque">
      📏 A regra prática, em float64 (o padrão do numpy): abaixo de 10⁻⁷, o backward está certo. Acima de 10⁻³, está errado. Entre os dois,
      investigue. Confira também camada por camada: num vetor só, o erro de uma camada de gradiente minúsculo quase some.
    </p>

    <h3>Por que não usar só o numérico</h3>
    <p>
      Numa rede de ${inteiro(custo.parametros)} parâmetros, o backward custou cerca de 2 forwards, já contando o que ele mesmo
      faz. Tempos variam com a máquina e o momento: as nossas medidas foram de 1,1 a 2,4. O gradiente numérico pede 2 forwards
      por parâmetro. São ${inteiro(custo.forwards)} forwards, de 1.500 a mais de 3.000 vezes o tempo do backward, para dar um
      único passo.
    </p>
    <p>
      E a distância cresce com a rede. Com um milhão de parâmetros, o numérico pede dois milhões de forwards, e o backprop
      continua pedindo uns dois ou três. O numérico serve para conferir uma rede pequena. Para treinar, só o backprop.
    </p>

    <h3>A perda certa para a sigmoide</h3>
    <p>
      Um neurônio com sigmoide, uma regressão logística, começa com pesos grandes e errados. Ele é treinado duas vezes, com os
      mesmos dados e a mesma taxa. Só a perda muda.
    </p>
    ${figuraPerdas()}
    <p>
      A regra da cadeia explica. Com MSE, ∂L/∂z = (p − y)·p·(1 − p). Com entropia cruzada, ∂L/∂p = (p − y)/(p·(1 − p)), e o
      denominador cancela a derivada da sigmoide: sobra ∂L/∂z = p − y. Tome um exemplo errado e confiante, com p = 0,999 e
      rótulo 0. O gradiente em z é 0,999 com entropia cruzada e 0,000998 com MSE. É mil vezes menor, justamente no exemplo que
      mais precisava de correção.
    </p>
    <p>
      Não foi sorte. Em 20 outros sorteios dos dados, a entropia cruzada chegou a 90% entre os passos
      ${outrasLogisticas.primeiro} e ${outrasLogisticas.ultimo}, e o MSE nunca chegou em 300. Nos dados do projeto, ele precisa
      de uns ${inteiro(outrasLogisticas.passosDoMse)} passos para o que a outra faz em ${logistica.passoDos90}.
    </p>
    <p>
      Quase toda essa distância, porém, vem da taxa, que é a mesma para as duas. Cada perda pede a sua: com taxa
      ${comTaxaPropria.mse.taxa}, o MSE chega a 90% em ${comTaxaPropria.mse.passos} passos; com ${comTaxaPropria.entropia.taxa}, a
      entropia cruzada chega em ${comTaxaPropria.entropia.passos}. E, partindo de pesos zerados, as duas empatam até com a mesma
      taxa, perto de ${porcento(logistica.entropia.at(-1)!)}. O defeito do MSE é o gradiente minúsculo no erro confiante.
    </p>

    <h3>O limite da taxa de aprendizado</h3>
    <p>
      A <strong>curvatura</strong> diz com que rapidez a inclinação muda: é a segunda derivada. Pense num vale estreito, com
      curvatura 1 ao longo do rio e 50 de uma encosta à outra. A perda é ½(w₁² + 50·w₂²), ou ½ wᵀAw, com 1 e 50 na diagonal de
      A. A descida parte de w = (1; 1), e cada linha é uma taxa:
    </p>
    ${tabela(
      ['Perda ½ wᵀAw, curvaturas 1 e 50 (limite 2 ÷ 50 = 0,04)', 'Passos até a perda cair abaixo de 10⁻⁶'],
      taxas.map(({ taxa, passos }) => [
        `η = ${exato(taxa)}`,
        typeof passos === 'number' ? inteiro(passos) : `<strong>${passos}</strong>`,
      ]),
    )}
    <p>
      Na direção de curvatura λ, o gradiente é λ·w, e cada passo multiplica a coordenada por (1 − η·λ). Ela só encolhe se esse
      fator ficar entre −1 e 1. Com η = 0,041, a direção íngreme é multiplicada por −1,05: troca de encosta e sobe um pouco a
      cada vez, até explodir. A maior curvatura decide o maior passo:
    </p>
    <div class="formula">η &lt; 2/λₘₐₓ</div>
    <p>
      A menor decide a lentidão. Com η = 0,039, a direção íngreme já está no limite, e a plana encolhe só 3,9% por passo. Ainda
      são ${taxas[3]!.passos} passos. A razão entre as curvaturas, aqui 50, é o <strong>número de condição</strong>. É ela que
      torna um problema difícil para o gradiente descendente, e é ela que o momento (<em>momentum</em>) e o Adam atacam, na
      próxima lição, <a href="#/deep-learning/treinamento/teoria">Treinando redes</a>.
      Numa rede de verdade, a curvatura muda de um ponto para outro, e a taxa se acha experimentando.
    </p>

    <h3>O ruído do mini-batch</h3>
    <p>
      Passar por todos os dados para dar um passo sai caro. Na prática, cada passo usa um <strong>lote</strong> sorteado, o
      <em>mini-batch</em>. Em média, o gradiente do lote é o dos dados inteiros. Mas quanto erra um único lote? Medimos na primeira
      camada de uma rede recém-iniciada, com 4.096 exemplos:
    </p>
    ${rolavel(
      ['Exemplos no lote', ...ruido.map(({ lote }) => String(lote))],
      [['Erro do gradiente do lote ÷ tamanho do gradiente', ...ruido.map(({ erro }) => formatar(erro))]],
    )}
    <p>
      Com 8 exemplos, o erro é maior que o próprio gradiente. Como o erro padrão de qualquer média, ele cai com 1/√B, em que B é
      o tamanho do lote. De 8 para 512, a conta prevê √64 = 8 vezes menos, e a medida deu
      ${inteiro(ruido[0]!.erro / ruido[3]!.erro)}. Cortar o erro pela metade custa quatro vezes mais exemplos.
    </p>
    <p>
      Por isso os lotes pequenos funcionam: muitos passos ruidosos, certos na média, valem mais que poucos passos exatos.
      Treinamos essa rede por 5 épocas (5 passadas pelos dados), com 20 sementes.
      Com lotes de 8, são 2.560 passos, e a perda média no treino termina em
      ${formatar(cincoEpocas.loteDe8, 1)}. Com os dados inteiros, são 5 passos, e ela fica em
      ${formatar(cincoEpocas.dadosInteiros, 1)}, na melhor de três taxas. O ruído ainda pode ajudar a sair de regiões ruins, em
      que o gradiente exato é quase zero.
    </p>

    <h3>A memória do backward</h3>
    <p>
      Olhe de novo para ∂L/∂W = hᵀ·δ. O h vem do forward, e precisa ficar guardado até o δ voltar. Para prever, as ativações de
      uma camada são descartadas assim que a seguinte fica pronta. Para treinar, todas esperam. Uma rede de 100 camadas de largura 1.024, com um
      lote de 64, guarda ${inteiro(memoria.floats)} floats. Em float32, são ${memoria.tudo} MB (de 1024² bytes).
    </p>
    <p>
      Parece pouco perto dos 400 MB dos pesos dessa rede. Mas os pesos não crescem com o lote, e as ativações crescem com o lote
      e com a profundidade. Com um lote de 4.096, elas já ocupam ${inteiro((memoria.tudo * 4096) / 64)} MB.
    </p>
    <p>
      O <strong>checkpointing</strong> troca memória por conta. Ele guarda uma camada a cada k e, na volta, refaz o forward de
      um bloco de k camadas por vez. Com k = 10, que é √100, ficam 10 camadas guardadas e 10 refeitas: os ${memoria.tudo} MB
      caem para ${memoria.raiz}, ao preço de um forward a mais. Com k = 50, o bloco refeito é grande, e a memória sobe para
      ${memoria.k50} MB. O gradiente é o mesmo nos três casos.
    </p>

    <h3>O backprop, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se a resposta preocupa'],
      [
        [
          '1. O backward está certo?',
          'Compare com o gradiente numérico central, com eps perto de 10⁻⁵. O erro relativo deve ficar abaixo de 10⁻⁷.',
        ],
        ['2. A saída é uma sigmoide ou uma softmax?', 'Para classificar, use entropia cruzada, e não MSE.'],
        ['3. A perda explode ou oscila?', 'A taxa deve ter passado de 2/λₘₐₓ. Baixe-a.'],
        [
          '4. A perda cai devagar demais?',
          'Se uma taxa maior diverge, as curvaturas são muito diferentes. Padronize as entradas e use momento ou Adam.',
        ],
        ['5. A perda pula de um passo para o outro?', 'É o ruído de um lote pequeno. Ele cai com 1/√B.'],
        [
          '6. Falta memória na GPU?',
          'Use um lote menor, checkpointing ou números de menor precisão (16 bits).',
        ],
        [
          '7. As primeiras camadas não aprendem?',
          'Meça a norma do gradiente em cada camada, como na <a href="#/deep-learning/do-mlp-ao-deep/teoria">lição do MLP</a>.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <p>Quase toda rede é treinada com backprop. O que você escolhe é o que fica em volta dele.</p>
    <ul>
      <li>
        <strong>A perda.</strong> MSE na regressão, entropia cruzada binária com saída sigmoide, categórica com softmax. Sigmoide
        com MSE é um mau par para classificar: o gradiente é multiplicado por ŷ(1−ŷ) e some quando o modelo erra com confiança.
        Com entropia cruzada, o fator se cancela, e o gradiente em z é ŷ − y.
      </li>
      <li>
        <strong>O lote.</strong> Nem os dados inteiros, nem um exemplo só. O comum é a média de 32 a 512 exemplos, que uma GPU
        processa em paralelo.
      </li>
      <li>
        <strong>O otimizador.</strong> O gradiente descendente com lotes sorteados se chama SGD (o S é de estocástico). Com
        momento, que acumula os gradientes recentes, ele é simples e robusto. O Adam, com η ≈ 0,001, é o padrão para começar,
        porque adapta o passo de cada peso.
      </li>
      <li>
        <strong>Backward à mão, quase nunca.</strong> O <code>loss.backward()</code> do PyTorch o faz por diferenciação
        automática. Mas, quando a perda não cai, é quem conhece a conta que sabe onde procurar.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Dá o gradiente de milhões de pesos a um custo parecido com o do forward.</li>
          <li>Serve para qualquer cadeia de operações que tenham derivada.</li>
          <li>É automático nos frameworks, com o autograd.</li>
          <li>Pode ser conferido por diferenças finitas.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Guarda as ativações do forward: a memória cresce com a profundidade e com o lote.</li>
          <li>A descida só enxerga a vizinhança: acha mínimos locais, sem garantia do global.</li>
          <li>Em redes profundas, o gradiente pode sumir ou explodir.</li>
          <li>O treino é sensível à taxa de aprendizado e à escala das entradas.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Vamos dar um passo inteiro à mão, na rede do laboratório <strong>backpropagation passo a passo</strong>: 2 entradas, 2 neurônios ocultos
      com sigmoide e 1 saída com sigmoide. A perda é L = ½(ŷ − y)², que deixa à vista todos os elos da cadeia. Os números são
      exatamente os do laboratório, que chama h de a e numera os neurônios, não as camadas: o z₂ e o δ₂ daqui são z3 e δ3 lá.
      Abra-o, confira cada valor e depois mude as entradas.
    </p>
    <p>
      <strong>Dados:</strong> x = (1; 0,5) e alvo y = 1. Na camada oculta, W₁ = ${matriz(antes.rede.W1, exato)} (a linha i é a
      da entrada i, e a coluna j, a do neurônio j) e b₁ = (0; 0). Na saída, W₂ = ${vetor(antes.rede.W2, exato)} e b₂ = 0. A taxa
      de aprendizado é η = 0,5. Os valores aparecem arredondados a 4 casas; se você refizer as contas com eles, a última pode
      mudar.
    </p>
    ${figuraGrafo()}

    <h3>1. Forward</h3>
    <ol>
      <li>z₁ = (1·0,5 + 0,5·0,8; 1·(−0,3) + 0,5·0,2) = ${vetor(antes.z1, exato)}.</li>
      <li>h = σ(z₁) = ${vetor(antes.h)}.</li>
      <li>z₂ = ${n4(antes.h[0]!)}·0,6 + ${n4(antes.h[1]!)}·(−0,4) = ${n4(antes.z2)}.</li>
      <li>ŷ = σ(z₂) = ${n4(antes.previsto)}.</li>
      <li>L = ½(${n4(antes.previsto)} − 1)² = ${n4(antes.perda)}.</li>
    </ol>

    <h3>2. Backward</h3>
    <p>Cada linha usa um gradiente que já saiu numa linha de cima e um valor que o forward deixou pronto.</p>
    ${rolavel(
      ['Gradiente', 'Conta', 'Valor'],
      [
        ['∂L/∂ŷ', 'ŷ − y', n4(antes.dPrevisto)],
        ['δ₂ = ∂L/∂z₂', '∂L/∂ŷ × ŷ(1 − ŷ)', n4(antes.dz2)],
        ['<strong>∂L/∂W₂</strong>', 'δ₂ × h', vetor(gradiente.W2)],
        ['<strong>∂L/∂b₂</strong>', 'δ₂', n4(gradiente.b2)],
        ['∂L/∂h', 'δ₂ × W₂', vetor(antes.dh)],
        ['δ₁ = ∂L/∂z₁', '∂L/∂h ⊙ h ⊙ (1 − h)', vetor(antes.dz1)],
        ['<strong>∂L/∂W₁</strong>, linha 1', 'x₁ × δ₁', vetor(gradiente.W1[0]!)],
        ['<strong>∂L/∂W₁</strong>, linha 2', 'x₂ × δ₁', vetor(gradiente.W1[1]!)],
        ['<strong>∂L/∂b₁</strong>', 'δ₁', vetor(gradiente.b1)],
      ],
    )}
    <p>
      Leia os sinais. A rede previu pouco, e ∂L/∂ŷ é negativo: aumentar ŷ diminui a perda. O primeiro neurônio oculto chega à
      saída com peso positivo, e deve se ativar mais. O segundo chega com peso negativo, e deve se ativar menos. Por isso os
      dois valores de δ₁ têm sinais opostos.
    </p>
    <p>
      Leia também os tamanhos. A segunda linha de ∂L/∂W₁ é metade da primeira, porque x₂ é metade de x₁: entrada maior, culpa
      maior. E δ₁ é bem menor que δ₂, porque passou por um peso menor que 1 e pela derivada da sigmoide, que nunca passa de
      0,25. Repita isso por dez camadas, e você tem o gradiente que some.
    </p>

    <h3>3. Atualização</h3>
    <p>
      Cada parâmetro perde η vezes o seu gradiente. O primeiro peso de W₂, por exemplo, vira
      0,6 − 0,5·(${n4(gradiente.W2[0]!)}) = ${n4(depois.rede.W2[0]!)}.
    </p>
    ${rolavel(
      ['', 'Antes', 'Depois'],
      [
        ['W₂', vetor(antes.rede.W2, exato), vetor(depois.rede.W2)],
        ['b₂', exato(antes.rede.b2), n4(depois.rede.b2)],
        ...antes.rede.W1.map((linha, i) => [
          `W₁, linha ${i + 1}`,
          vetor(linha, exato),
          vetor(depois.rede.W1[i]!),
        ]),
        ['b₁', vetor(antes.rede.b1, exato), vetor(depois.rede.b1)],
      ],
    )}
    <p>
      Um novo forward mostra o resultado: ŷ subiu de ${n4(antes.previsto)} para ${n4(depois.previsto)}, e a perda caiu
      de ${n4(antes.perda)} para <strong>${n4(depois.perda)}</strong>. Treinar é repetir isso. Nos exercícios, você dá
      100 passos com essa rede.
    </p>

    <h2>Armadilhas</h2>
    <ul>
      <li>
        <strong>Atualizar no meio da volta.</strong> O ∂L/∂h usa o W₂ com que o forward foi feito. Calcule todos os gradientes e
        só depois mexa nos pesos.
      </li>
      <li>
        <strong>Uma coluna menos um vetor.</strong> No numpy, um ŷ de formato (n, 1) menos um y de formato (n,) dá uma matriz
        (n, n), sem aviso. Cada gradiente tem que ter o formato do seu parâmetro.
      </li>
      <li>
        <strong>Somar em vez de tirar a média.</strong> Sem dividir por n, o gradiente de um lote de 64 fica 64 vezes maior. No
        gradiente descendente, é como multiplicar a taxa por 64.
      </li>
      <li>
        <strong>Confiar porque a perda cai.</strong> O gradiente com uma camada pela metade ainda aponta ladeira abaixo. A rede
        treina, e o defeito passa despercebido. Quem o acha é a conferência numérica.
      </li>
      <li>
        <strong>Conferir em float32.</strong> Ele guarda uns 7 algarismos, contra 16 do float64. Com eps = 10⁻⁵, a subtração
        deixa poucos, e um backward certo parece errado. Um z a menos de eps da dobra de uma ReLU também dá alarme falso.
      </li>
    </ul>

    <h2>Como usar no código</h2>
    <p>
      Este é o exemplo resolvido em PyTorch. Você escreve só o forward. O PyTorch não roda nos exercícios deste curso, que
      refazem as contas em numpy; use o seu computador ou um notebook hospedado.
    </p>
    ${codigo(py`
      # Só no seu computador (pip install torch numpy). Conferido em dezembro de 2026.
      import torch

      def peso(valores):
          return torch.tensor(valores, dtype=torch.float64, requires_grad=True)

      x, y = torch.tensor([1.0, 0.5], dtype=torch.float64), 1.0
      W1, b1 = peso([[0.5, -0.3], [0.8, 0.2]]), peso([0.0, 0.0])
      W2, b2 = peso([0.6, -0.4]), peso(0.0)
      parametros = (W1, b1, W2, b2)

      def perda(W1, b1, W2, b2):
          h = torch.sigmoid(x @ W1 + b1)
          y_hat = torch.sigmoid(h @ W2 + b2)
          return 0.5 * (y_hat - y) ** 2

      # A conferência por diferenças finitas já vem pronta.
      print(torch.autograd.gradcheck(perda, parametros))  # True

      loss = perda(*parametros)  # forward: monta o grafo
      loss.backward()            # backward: preenche o .grad de cada parâmetro
      print(f'{loss.item():.4f}')  # 0.0962
      print(W2.grad.numpy().round(4))  # [-0.0768 -0.0486]

      with torch.no_grad():  # a atualização fica fora do grafo
          for p in parametros:
              p -= 0.5 * p.grad
              p.grad = None  # senão, o próximo backward somaria a este
      print(f'{perda(*parametros).item():.4f}')  # 0.0863
    `)}
    <p>
      O <code>requires_grad=True</code> pede que as operações com aquele tensor sejam anotadas no grafo. O
      <code>backward()</code> soma ao <code>.grad</code>, pela regra dos vários caminhos, e por isso é preciso limpá-lo a cada
      passo. As camadas prontas e o laço de treino estão em
      <a href="#/deep-learning/pytorch-essencial/teoria">PyTorch essencial</a>.
    </p>

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Ver antes de calcular:</strong> o vídeo do 3Blue1Brown anima o que cada exemplo pede a cada peso. A aula de
        Karpathy constrói um autograd linha por linha, e é boa companhia para a etapa 1 do projeto.
      </li>
      <li>
        <strong>Qualquer grafo, e não só camadas em fila:</strong> a seção 6.5 de <em>Deep Learning</em> dá o algoritmo geral.
        Ele é o modo reverso da diferenciação automática, que Rumelhart, Hinton e Williams popularizaram nas redes neurais em
        1986.
      </li>
      <li>
        <strong>Menos memória ainda:</strong> Chen, Xu, Zhang e Guestrin mostram que, com checkpoints dentro de checkpoints, a
        memória cresce só com o logaritmo do número de camadas, ao preço de mais forwards.
      </li>
    </ul>
  `;
}
