/*
 * Builds a Portuguese lesson on PyTorch as one HTML string, running from intuition and formulas
 * through measured mistakes to runnable Python samples. The prose is fixed text, while most
 * measured figures are interpolated from two imported sources: the guided project's measurements
 * and the constants beside this lesson. Control is a single pass: the function picks out the
 * measurements, computes one run of the worked example, then fills the template from top to
 * bottom, calling the figure, table and code helpers where their output belongs. No state survives
 * between calls. Literal sentences interpret the interpolated numbers, so a changed measurement
 * can contradict the wording around it.
 */
import { formatar, numero, p1, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/pytorch-essencial';
import { cincoPassos, custos, logitTipico, outrosSemEmbaralhar } from './dados';
import { figuraBroadcasting, figuraCarregador, figuraFloat16, figuraLaco, figuraPrecos } from './figuras';

/** Até 4 casas, sem os zeros do fim. */
const exato = (valor: number) => numero(valor, 4).replace(/,?0+$/, '');

/**
 * Puts a table inside a div with its own class, for the two comparisons whose cells are long or
 * numerous: the broadcasting one and the dtype one. The other tables in the lesson call the table
 * helper directly. The argument list is derived from that helper with Parameters, so a change to
 * its signature reaches this wrapper without an edit, and a wrong call fails type checking here as
 * it would there. Header and cell strings contain tags such as code and strong, so they have to be
 * written as ready markup, not as plain text.
 */
const rolavel = (...args: Parameters<typeof tabela>) =>
  `<div class="tabela-rolavel">${tabela(...args)}</div>`;

/**
 * Several literals have to agree with the data they sit beside. The repeated-runs table appends a
 * fixed "de 20" to each count, and the text below it says the loss from not zeroing exceeds 12
 * points, so both depend on the imported costs. The broadcasting table hard-codes an R² of 0,000
 * while its neighbour is interpolated. The wrong MSE is described as 2 × var(y) because every
 * prediction meets every target: for targets 0 and 2 the squared differences are 0, 4, 4 and 0,
 * whose mean is 2, twice the variance of 1.
 */
export function teoria(): string {
  // Each name holds the results of one experiment. In the zeroing and shuffling pairs, "com" is
  // the run that includes the correct step and "sem" the run that omits it, so swapping them would
  // reverse sentences that say the loss rises and the accuracy falls. The parameter counts
  // complete equations spelled out in the prose, which fixes what they must equal: 10 × 4 + 4 = 44
  // for the single layer, and 784 × 128 + 128 + 128 × 10 + 10 = 101,770 for the MLP. The mode
  // results supply the worst, best and eval accuracies.
  const { broadcast, parametros, derivada, zerar, embaralhar, modos } = medidas;
  // The run without zeroing is computed once here because the table loops over the zeroed run and
  // looks up this one by index. Both must have the same length, since the non-null assertion hides
  // a missing row from the compiler and destructuring it would throw. By the worked example, step
  // 2 has d = 0.5 in both runs, but the gradient of w is 3 when zeroed and 6 + 3 = 9 when not.
  // Then w = 0.85 − 0.025 × 9 = 0.625 and b = −0.125, so step 3 predicts 1.75, giving d = −0.25
  // and a gradient of 9 − 1.5 = 7.5.
  const semZerar = cincoPassos(false);

  // Python f-strings in the samples use braces without a dollar sign, so JavaScript leaves them
  // alone; a dollar sign before a brace would be evaluated here instead. Numbers in the sample
  // comments follow from its settings: 3 × 16 + 16 + 16 + 1 = 81 parameters, and 1600 / 16 = 100
  // micro-batches. That 100 must stay a multiple of k = 4, or the last gradients of the epoch
  // would never reach a step. The rows of the repeated-runs table keep the order in which the
  // object's keys are written, because Object.entries preserves insertion order for such string
  // keys.
  return html`
    <h2>O que é</h2>
    <p>
      Nas lições anteriores, você escreveu à mão o backward, o otimizador e o dropout. No trabalho, quem faz isso é um
      <em>framework</em>, uma biblioteca que já traz as peças. Pense no <strong>PyTorch</strong> como um numpy que calcula as
      próprias derivadas. Ele entrega três coisas:
    </p>
    <ul>
      <li>
        <strong>Tensores:</strong> arrays como os do numpy, que também rodam na GPU, a placa que faz milhares de contas em
        paralelo.
      </li>
      <li><strong>Autograd:</strong> você escreve a conta, e ele acha o gradiente.</li>
      <li>
        <strong>Peças prontas:</strong> camadas e perdas em <code>torch.nn</code>, otimizadores em <code>torch.optim</code> e os
        lotes de dados no <code>DataLoader</code>.
      </li>
    </ul>
    <p>
      Nada disso é mágica, e nos exercícios você refaz as peças à mão. Se precisar rever as contas do backpropagation, elas estão
      no tópico <a href="#/ml/redes-neurais/teoria">Redes Neurais (introdução)</a>, de machine learning, e, por inteiro, em
      <a href="#/deep-learning/backpropagation/teoria">Backpropagation</a>. Aqui, o assunto são as regras do PyTorch, sobretudo as que dá
      para quebrar sem receber nenhuma mensagem de erro.
    </p>
    <p class="destaque">
      💻 <strong>O PyTorch e o TensorFlow não rodam neste aplicativo.</strong> O Python daqui tem só numpy, pandas, scipy e
      scikit-learn. Os exemplos da seção "Como usar no código" são para o seu computador ou para um notebook hospedado. Os
      exercícios reconstroem a mesma lógica sem o framework: um mini-autograd, um laço de treino e um classificador logístico.
    </p>

    <h2>Intuição</h2>

    <h3>1. Tensores: shape, dtype e broadcasting</h3>
    <p>Um tensor é uma grade de números com qualquer quantidade de dimensões. Confira sempre três propriedades dele:</p>
    <ul>
      <li>
        <strong><code>shape</code>, o formato.</strong> (32, 3, 28, 28) é um lote de 32 imagens, com 3 canais de cor e
        28 × 28 pixels. A maioria dos erros em PyTorch é um formato errado.
      </li>
      <li>
        <strong><code>dtype</code>, o tipo dos números.</strong> Pesos e entradas são <code>torch.float32</code>, o padrão. Os
        rótulos de classe da <code>CrossEntropyLoss</code> são <code>torch.int64</code>. Passar float64 a uma camada de float32
        dá erro.
      </li>
      <li>
        <strong><code>device</code>, onde ele está guardado.</strong> É <code>cpu</code> ou <code>cuda</code>, a GPU. Os tensores
        de uma conta têm que estar no mesmo dispositivo.
      </li>
    </ul>
    <p>
      Como somar um viés de 3 números a um lote de 5 linhas? Repetindo-o em cada linha. O PyTorch, como o numpy, faz isso
      sozinho, e o nome é <strong>broadcasting</strong>. Compare os dois formatos da direita para a esquerda. Em cada posição, os
      tamanhos têm que ser iguais, ou um deles tem que ser 1, e então ele estica. Uma dimensão que falta à esquerda conta como 1.
    </p>
    <div class="formula">(3, 1) + (1, 4) → (3, 4)<br>(5, 3) − (3,) → (5, 3)<br>(3, 2) + (3,) → erro</div>
    <p>No terceiro caso, a comparação começa por 2 e 3, que são diferentes, e nenhum é 1. No primeiro, os dois lados esticam:</p>
    ${figuraBroadcasting()}

    <h3>2. Autograd: o PyTorch deriva por você</h3>
    <p>
      Crie um tensor com <code>requires_grad=True</code>, e o PyTorch grava num grafo cada operação feita com ele. O grafo é
      <strong>dinâmico</strong>: nasce enquanto o programa roda, e um <code>if</code> ou um <code>for</code> do Python pode
      mudá-lo a cada chamada. Depois, <code>loss.backward()</code> o percorre de trás para a frente, aplica a regra da cadeia e
      deixa o gradiente de cada parâmetro no atributo <code>.grad</code>. É o
      <a href="#/deep-learning/backpropagation/teoria">autograd de bolso</a>, com tensores no lugar de números. O
      laboratório desta lição mostra, nó a nó, o que essa chamada calcula.
    </p>
    <ul>
      <li>
        <strong>O gradiente acumula.</strong> Cada <code>backward()</code> soma ao <code>.grad</code>, em vez de substituí-lo.
        Por isso o laço chama <code>optimizer.zero_grad()</code> a cada passo. Esquecer essa linha é o erro clássico, o primeiro
        da seção "Armadilhas".
      </li>
      <li>
        <strong>O backward parte de um número só.</strong> Sem argumentos, <code>backward()</code> só funciona num escalar. É o
        caso da perda, que já é a média do lote.
      </li>
      <li>
        <strong>A gravação se desliga.</strong> <code>.detach()</code> devolve o tensor fora do grafo. Dentro de
        <code>with torch.no_grad():</code>, nada é gravado. Use-o na validação e na inferência, que é o uso do modelo pronto.
      </li>
    </ul>

    <h3>3. nn.Module, nn.Linear e nn.Sequential</h3>
    <p>
      <code>nn.Linear(entradas, saídas)</code> é a camada densa. Ela calcula y = x·Wᵀ + b, com W de formato (saídas, entradas) e b
      de formato (saídas,). Esse W é a transposta do que usamos até aqui: tem uma linha por neurônio. São
      entradas × saídas + saídas parâmetros, e um <code>nn.Linear(10, 4)</code> tem 10 × 4 + 4 = ${parametros.linear}.
    </p>
    <p>
      <code>nn.Sequential</code> põe camadas em fila, e a saída de uma entra na seguinte. Para um desenho mais livre, com duas
      entradas ou um atalho, escreva uma subclasse de <code>nn.Module</code>. As camadas nascem no <code>__init__</code>, e a
      conta fica no <code>forward</code>. Os pesos de toda camada guardada como atributo são achados automaticamente:
      <code>model.parameters()</code> os entrega, já com <code>requires_grad=True</code>.
    </p>

    <h3>4. O loop de treino: cinco passos, sempre nesta ordem</h3>
    <p>O PyTorch não tem um <code>fit</code>. O laço de treino é você quem escreve, e ele é quase igual em todo projeto.</p>
    ${figuraLaco()}
    <ol>
      <li><code>optimizer.zero_grad()</code> apaga os gradientes do lote anterior.</li>
      <li><code>pred = model(x)</code> é o forward. Ele calcula a previsão e monta o grafo.</li>
      <li><code>loss = loss_fn(pred, y)</code> resume o erro do lote num número.</li>
      <li><code>loss.backward()</code> preenche o <code>.grad</code> de cada parâmetro.</li>
      <li><code>optimizer.step()</code> atualiza os pesos. No SGD puro, w ← w − lr × grad.</li>
    </ol>
    <p>
      Repare que o otimizador nunca recebe a perda. Ele recebeu os parâmetros quando foi criado, e só lê o que o backward deixou
      no <code>.grad</code> deles.
    </p>

    <h3>5. Dataset, DataLoader, train/eval e GPU</h3>
    <p>
      Usar todos os dados em cada passo dá um gradiente sem ruído, mas caro. Usar uma amostra por vez é lento. O
      <a href="#/deep-learning/treinamento/teoria">lote</a> é o meio-termo, e duas classes cuidam dele. O <code>Dataset</code>
      sabe devolver a amostra i (<code>__getitem__</code>) e dizer quantas há (<code>__len__</code>). O <code>DataLoader</code>
      pede as amostras a ele e as entrega em lotes. Com <code>shuffle=True</code>, sorteia uma ordem nova a cada época.
    </p>
    ${figuraCarregador()}
    <ul>
      <li>
        <strong><code>model.train()</code> e <code>model.eval()</code></strong> não treinam nem avaliam: só trocam o modo de
        algumas camadas. O <a href="#/deep-learning/regularizacao/teoria"><code>Dropout</code></a> desliga neurônios ao acaso só
        no modo train. O <code>BatchNorm</code>, a <a href="#/deep-learning/treinamento/teoria">normalização de lote</a>,
        usa as estatísticas do lote no modo train e as médias guardadas no modo eval. Todo
        modelo nasce em modo train.
      </li>
      <li>
        <strong><code>torch.no_grad()</code></strong> deixa de gravar o grafo, o que poupa memória e tempo. Ele não troca o modo,
        e o <code>eval()</code> não desliga a gravação. Por isso a validação usa os dois.
      </li>
      <li>
        <strong>GPU.</strong> Escolha o dispositivo no começo: <code>cuda</code>, se houver, e <code>cpu</code>, se não. O modelo
        vai para lá uma vez, com <code>.to(device)</code>. As entradas e os alvos vão a cada lote, porque modelo e dados têm que
        estar no mesmo lugar.
      </li>
      <li>
        <strong>Salvar.</strong> Grave o <code>state_dict()</code>, um dicionário com o nome e o tensor de cada peso, e não o
        objeto inteiro. Para carregar, monte a mesma arquitetura e chame <code>load_state_dict</code>.
      </li>
    </ul>

    <h2>Fórmula</h2>
    <p>Veja o que o autograd faz no menor caso possível: um peso, um viés e um alvo t. Aqui, y é o erro ao quadrado:</p>
    <div class="formula">y = (w·x + b − t)²</div>
    <p>O grafo quebra a conta em operações simples: z = w·x, s = z + b, d = s − t e y = d². A regra da cadeia tem um fator por operação:</p>
    <div class="formula">∂y/∂w = ∂y/∂d · ∂d/∂s · ∂s/∂z · ∂z/∂w<br>= 2d · 1 · 1 · x</div>
    <p>
      O autograd só automatiza essa regra. Cada operação conhece a sua derivada local. A do produto é o outro fator, a da soma é
      1, a do quadrado é 2d. O backward multiplica as que encontra pelo caminho.
    </p>
    <p>
      O resto do treino cabe em duas contas: o passo do SGD, em que η é a taxa de aprendizado (o <code>lr</code> do código), e a
      camada linear, em que y volta a ser a saída da camada.
    </p>
    <div class="formula">w ← w − η · ∂L/∂w<br>y = x·Wᵀ + b<br>parâmetros = entradas × saídas + saídas</div>

    <h2>O custo dos erros silenciosos do PyTorch, medido</h2>
    <p>
      Um erro que derruba o programa custa cinco minutos. Caro é o que deixa o treino ir até o fim. O projeto guiado reconstrói o
      PyTorch em numpy: o <code>nn.Linear</code>, com a mesma inicialização, o <code>nn.Sequential</code> com
      <code>state_dict</code>, o backward que acumula, o <code>DataLoader</code> e o laço de cinco passos. Depois comete um erro
      de cada vez. Como nenhum interrompe o programa, cada um é medido pelo que custa.
    </p>
    <p>
      O exemplo é um detector de fraude, com 2.000 transações inventadas e 3 features. Há fraude quando
      2·x₁ + x₂ − 1,5·x₃ + 0,5, mais um ruído, é positivo. Isso dá pouco mais da metade dos casos: irreal para um banco, mas bom
      para comparar acurácias. São 1.600 transações para treino e 400 para validação. A rede é 3 → 16 → 1, treinada com SGD, taxa
      de aprendizado 0,1, lotes de 64 e 10 épocas. Ela devolve um <strong>logit</strong>, o escore antes da sigmoide, e acusa
      fraude quando ele é positivo.
    </p>

    <h3>O broadcasting que não avisa</h3>
    <p>O primeiro erro aparece melhor numa regressão linear, com 200 exemplos e o MSE escrito de dois jeitos:</p>
    ${rolavel(
      ['Diferença usada na perda', 'R² após 300 passos', 'Formato dela', 'MSE de uma previsão perfeita'],
      [
        [
          '<code>pred.reshape(y.shape) - y</code>',
          `<strong>${formatar(broadcast.r2Certo, 4)}</strong>`,
          '(200,)',
          '0',
        ],
        [
          '<code>pred - y</code>, com pred (200, 1) e y (200,)',
          '<strong>0,000</strong>',
          '<strong>(200, 200)</strong>',
          formatar(broadcast.mseErrado),
        ],
      ],
    )}
    <p>
      A saída de uma camada linear tem formato (n, 1). Um alvo tirado de uma coluna do pandas tem formato (n,), que o broadcasting
      lê como (1, n). É a coluna e a linha da primeira figura: a diferença vira uma matriz n × n, que compara cada previsão com
      <em>todos</em> os alvos. A média dos quadrados ainda é um número, e nada parece errado. Mas até a previsão perfeita tem perda
      2 × var(y), aqui ${formatar(broadcast.mseErrado)}.
    </p>
    <p>
      Qual é o melhor palpite contra todos os alvos de uma vez? A média deles. O gradiente empurra todas as previsões para lá, e a
      perda cai, como num treino saudável. Depois de 300 passos, os pesos são da ordem de 10⁻¹⁶, ou seja, zero. A regressão
      aprendeu só a média.
    </p>
    <p class="destaque">
      ⚠️ Nesse caso, a <code>nn.MSELoss</code> emite um aviso, e o programa segue. Uma perda escrita à mão nem avisa. Antes de
      qualquer perda que compare previsão e alvo elemento a elemento, escreva <code>assert pred.shape == y.shape</code>.
    </p>

    <h3>Os limites de cada dtype</h3>
    <p>
      O número no nome do tipo diz quantos bits cada valor ocupa. Com menos bits, cabem menos algarismos e uma faixa menor de
      valores. O que sai da faixa vira zero ou infinito, e o programa segue.
    </p>
    ${figuraFloat16()}
    ${rolavel(
      ['', 'float16', 'bfloat16', 'float32', 'float64'],
      [
        ['Bytes por parâmetro', '2', '2', '4', '8'],
        ['Maior valor', '65.504', '≈ 3,4 × 10³⁸', '≈ 3,4 × 10³⁸', '≈ 1,8 × 10³⁰⁸'],
        ['Algarismos de precisão', '≈ 3', '≈ 2', '≈ 7', '≈ 16'],
        ['10⁸ + 1 − 10⁸', 'nan (10⁸ já vira infinito)', '0', '<strong>0</strong>', '1'],
      ],
    )}
    <p>
      Um milhão de parâmetros ocupa 4 MB em float32 e 8 MB em float64. A economia tem preço. Em float32, 10⁸ + 1 − 10⁸ dá 0, porque
      10⁸ + 1 não cabe nos 24 bits da mantissa, a parte que guarda os algarismos. Em float16, e¹² já é infinito, e um gradiente de
      10⁻⁸ vira 0.
    </p>
    <p>
      Sete algarismos bastam para um gradiente que já vem com o ruído do lote. Por isso o float32 é o padrão do PyTorch. O do numpy
      é o float64, e um array precisa ser convertido antes de entrar na rede: <code>torch.from_numpy(X).float()</code>. E quem
      treina em float16 usa o <code>GradScaler</code>, para não perder os gradientes pequenos.
    </p>

    <h3>Módulos, parâmetros e state_dict</h3>
    <p>
      Contar os parâmetros é o jeito mais rápido de conferir se a rede montada é a que você imaginou. Um
      <code>nn.Linear(10, 4)</code> tem 10 × 4 + 4 = ${parametros.linear}. Um MLP 784 → 128 → 10, para os dígitos manuscritos do
      MNIST, tem 784 × 128 + 128 + 128 × 10 + 10 = ${formatar(parametros.mnist, 0)}.
    </p>
    <p>
      Montado com <code>nn.Sequential</code>, ele tem quatro chaves no <code>state_dict</code>: <code>0.weight</code>,
      <code>0.bias</code>, <code>2.weight</code> e <code>2.bias</code>. O índice 1 é a ReLU, que não tem parâmetro. As chaves vêm
      da posição de cada camada, e os pesos salvos não carregam num modelo com as camadas em outra ordem. Basta pôr um
      <code>Dropout</code> depois da ReLU, e o modelo passa a procurar <code>3.weight</code>. No projeto, com a mesma arquitetura,
      um modelo novo que carregou o <code>state_dict</code> deu saídas idênticas às do treinado.
    </p>

    <h3>O gradiente acumula, e isso também é útil</h3>
    <p>
      Repetir o forward e o <code>backward()</code> no mesmo lote, sem <code>zero_grad()</code>, deu exatamente o dobro do
      gradiente. Com um backward só, o resultado bate com o gradiente numérico até a oitava casa decimal. Arredondadas, as duas
      contas dão ${numero(derivada.analitica, 7)} para o peso conferido.
    </p>
    <p>
      E por que o PyTorch não zera sozinho? Porque a soma tem uso. Partimos um lote de 64 em 4 micro-lotes de 16 e fizemos o
      backward de cada um, com a perda dividida por 4. A média de 64 exemplos é a média das quatro médias, e a soma deu o gradiente
      do lote inteiro. A diferença, da ordem de 10⁻¹⁷, é só arredondamento.
    </p>
    <p>
      Isso é a <strong>acumulação de gradiente</strong>: chamar <code>step()</code> e <code>zero_grad()</code> só a cada k
      micro-lotes. Assim se treina com um lote grande numa GPU em que só cabem os pequenos. A igualdade não vale com
      <code>BatchNorm</code>, que continua vendo um micro-lote de cada vez.
    </p>

    <h3>O preço de cada erro silencioso</h3>
    ${figuraPrecos()}
    <p>
      <strong>Sem <code>zero_grad</code>,</strong> cada passo usa a soma de todos os gradientes desde o começo do treino. É um
      <a href="#/deep-learning/treinamento/teoria">momento</a> sem atrito: os pesos passam do ponto e continuam andando. O tamanho típico de um logit vai de
      ${formatar(logitTipico.zerando, 0)} para ${formatar(logitTipico.semZerar, 0)}, e a rede erra com confiança. A perda de
      validação sobe de ${formatar(zerar.com.perda)} para ${formatar(zerar.sem.perda)}, e a acurácia cai de
      ${p1(zerar.com.acuracia)} para ${p1(zerar.sem.acuracia)}.
    </p>
    <p>
      <strong>Sem embaralhar</strong> um treino ordenado pelo rótulo, toda época termina com lotes só de fraudes, e a rede sai
      puxada para elas. Ela acusa ${porcento(embaralhar.sem.preveFraude)} das transações, quando as fraudes são
      ${porcento(embaralhar.fraudes)}. Embaralhando, acusa ${porcento(embaralhar.com.preveFraude)}.
    </p>
    <p>
      <strong>Sem <code>model.eval()</code>,</strong> o modelo é bom, e quem erra é a medida. O dropout continua desligando metade
      dos neurônios. Em 20 avaliações dos mesmos pesos, a acurácia variou de ${p1(modos.pior)} a ${p1(modos.melhor)}. Em modo eval,
      deu ${p1(modos.eval)} todas as vezes.
    </p>
    <p>Um treino só pode ter azar. Repetimos os três pares com 20 outras sementes, trocando os dados e os pesos iniciais:</p>
    ${tabela(
      ['Erro', 'Piorou em', 'Pontos perdidos, em média', 'No pior caso'],
      Object.entries({
        'Sem zerar': custos.semZerar,
        'Sem embaralhar': custos.semEmbaralhar,
        'Sem o modo eval': custos.semEval,
      }).map(([erro, { piora, media, maior }]) => [
        erro,
        `${piora} de 20`,
        formatar(media, 1),
        formatar(maior, 1),
      ]),
    )}
    <p>
      Os três prejuízos se repetem, em média menores que os da figura. O de não zerar é o mais imprevisível: vai de nada a mais de
      12 pontos. O de não embaralhar depende do resto. Com a taxa 0,1, cai para ${formatar(outrosSemEmbaralhar.taxaMenor, 1)} ponto,
      e some se as linhas já vêm em ordem aleatória.
    </p>
    <p>
      É isso que torna esses erros perigosos. Quem vê 90% de acurácia não procura um defeito no laço. Acha que o problema é difícil
      e vai aumentar a rede.
    </p>

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Imagem, texto, áudio e sequências.</strong> É onde as redes ganham, e onde a GPU faz falta. Boa parte dos modelos
        pré-treinados é publicada em PyTorch.
      </li>
      <li>
        <strong>Uma perda ou uma arquitetura sua.</strong> Se você consegue escrever a conta com operações que têm derivada, o
        gradiente vem de graça.
      </li>
      <li>
        <strong>Numa tabela comum, comece sem ele.</strong> Uma <a href="#/ml/regressao-logistica/teoria">regressão logística</a>
        ou um modelo de árvores do scikit-learn fica pronto em três linhas, sem laço para errar. No nosso exemplo de fraude, a
        fronteira verdadeira é um plano, e a rede não tem o que acrescentar.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Ninguém precisa escrever o backward.</li>
          <li>É Python comum: um <code>print</code> no meio do forward mostra o tensor.</li>
          <li>O mesmo código roda na CPU e na GPU.</li>
          <li>Tem camadas, otimizadores e modelos pré-treinados prontos.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>O laço é seu, e os erros dele também.</li>
          <li>Há estado que não se vê no código: o <code>.grad</code> e o modo de cada camada.</li>
          <li>Formato, dtype e dispositivo só são conferidos quando a linha roda.</li>
          <li>A instalação é pesada: de centenas de megabytes a alguns gigabytes.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Vamos dar uma volta do laço à mão, com a conta da seção "Fórmula". Os valores são w = 1, b = 0, x = 3 e t = 2, e a taxa de
      aprendizado é η = 0,025.
    </p>
    <ol>
      <li><strong>zero_grad:</strong> os gradientes de w e de b começam vazios.</li>
      <li><strong>forward:</strong> z = 1·3 = 3, e a previsão é s = 3 + 0 = 3.</li>
      <li><strong>loss:</strong> d = 3 − 2 = 1, e a perda é d² = 1.</li>
      <li>
        <strong>backward:</strong> o quadrado devolve 2d = 2. A subtração e a soma repassam o 2, e <code>b.grad</code> = 2. O
        produto o multiplica por x, e <code>w.grad</code> = 2·3 = 6.
      </li>
      <li><strong>step:</strong> w = 1 − 0,025·6 = 0,85 e b = 0 − 0,025·2 = −0,05.</li>
    </ol>
    <p>
      Na segunda volta, a previsão é 0,85·3 − 0,05 = 2,5. O erro d caiu para 0,5, e o gradiente de w é 2·0,5·3 = 3. Mas, se
      ninguém zerou, o 6 ainda está lá, e <code>w.grad</code> vira 6 + 3 = 9. Siga os dois laços:
    </p>
    ${tabela(
      ['Passo', 'd, zerando', '<code>w.grad</code>', 'd, sem zerar', '<code>w.grad</code>'],
      cincoPassos(true).map((certo, i) => [
        String(i + 1),
        ...[certo, semZerar[i]!].flatMap(({ d, gradW }) => [exato(d), exato(gradW)]),
      ]),
    )}
    <p>
      Zerando, o erro cai pela metade a cada passo. Sem zerar, ele desce mais depressa, mas passa direto pelo zero. No passo 3, d
      já é negativo, e w deveria subir. Só que o <code>.grad</code> acumulado ainda vale 7,5, e w continua descendo. No passo 5, o
      erro é maior que no começo.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Este é o detector de fraude inteiro, em PyTorch de verdade. Rode-o no seu computador ou num notebook hospedado. Os sorteios
      não são os do projeto, mas a acurácia termina no mesmo lugar, perto de 95%.
    </p>
    ${codigo(py`
      # Só no seu computador (pip install torch numpy).
      # Conferido em dezembro de 2026, com o PyTorch 2.13, na CPU.
      import torch
      from torch import nn
      from torch.utils.data import DataLoader, TensorDataset

      torch.manual_seed(0)
      device = 'cuda' if torch.cuda.is_available() else 'cpu'

      # Transações inventadas, pela mesma regra do projeto
      X = torch.randn(2000, 3)
      risco = X @ torch.tensor([2.0, 1.0, -1.5]) + 0.5 + 0.5 * torch.randn(2000)
      y = (risco > 0).float().unsqueeze(1)  # de (2000,) para (2000, 1)

      treino = DataLoader(TensorDataset(X[:1600], y[:1600]), batch_size=64, shuffle=True)
      X_va, y_va = X[1600:].to(device), y[1600:].to(device)

      class Detector(nn.Module):
          def __init__(self):
              super().__init__()
              self.oculta = nn.Linear(3, 16)
              self.saida = nn.Linear(16, 1)

          def forward(self, x):
              return self.saida(torch.relu(self.oculta(x)))  # logits, sem sigmoide

      model = Detector().to(device)
      loss_fn = nn.BCEWithLogitsLoss()
      optimizer = torch.optim.SGD(model.parameters(), lr=0.1)

      for epoca in range(1, 11):
          model.train()
          for xb, yb in treino:
              xb, yb = xb.to(device), yb.to(device)
              optimizer.zero_grad()     # 1
              pred = model(xb)          # 2
              loss = loss_fn(pred, yb)  # 3
              loss.backward()           # 4
              optimizer.step()          # 5

          model.eval()
          with torch.no_grad():
              logits = model(X_va)
              perda = loss_fn(logits, y_va).item()
              acuracia = ((logits > 0) == y_va).float().mean().item()
          print(f'época {epoca}: perda {perda:.3f}, acurácia {acuracia:.1%}')
    `)}
    <p>
      A rede devolve logits, porque a <code>BCEWithLogitsLoss</code> já aplica a sigmoide, de um jeito que não estoura. Um logit
      maior que 0 é uma probabilidade maior que 0,5. O <code>.item()</code> transforma um tensor de um elemento num número do
      Python. E <code>model(xb)</code> chama o <code>forward</code> por você.
    </p>
    <p>Na continuação, o modelo é salvo, carregado e usado numa transação nova:</p>
    ${codigo(py`
      torch.save(model.state_dict(), 'detector.pt')

      novo = Detector()
      pesos = torch.load('detector.pt', map_location='cpu', weights_only=True)
      novo.load_state_dict(pesos)
      novo.eval()
      print(list(pesos))  # ['oculta.weight', 'oculta.bias', 'saida.weight', 'saida.bias']
      print(sum(p.numel() for p in novo.parameters()))  # 81

      with torch.no_grad():
          transacao = torch.tensor([[0.5, 0.0, 0.2]])  # um lote de uma linha
          print(f'probabilidade de fraude: {torch.sigmoid(novo(transacao)).item():.2f}')
    `)}
    <p>
      Numa subclasse de <code>nn.Module</code>, as chaves levam os nomes dos atributos. O <code>weights_only=True</code> aceita
      só tensores e dados simples. Sem essa restrição, abrir um arquivo de origem desconhecida pode executar código.
    </p>
    <p>Por fim, uma época com acumulação de gradiente. Cada passo vale por um lote de 64, mas só 16 exemplos passam de cada vez:</p>
    ${codigo(py`
      micro_lotes = DataLoader(treino.dataset, batch_size=16, shuffle=True)
      k = 4  # são 100 micro-lotes, um múltiplo de k: nenhum fica sem passo

      model.train()
      optimizer.zero_grad()
      for i, (xb, yb) in enumerate(micro_lotes, start=1):
          loss = loss_fn(model(xb.to(device)), yb.to(device))
          (loss / k).backward()
          if i % k == 0:
              optimizer.step()
              optimizer.zero_grad()
    `)}

    <h2>Armadilhas</h2>
    <p>Estas não interrompem o programa. Você as reconhece pelo sintoma:</p>
    <ul>
      <li>
        <strong>A perda cai, sobe e cai de novo, em ondas.</strong> Veja se falta o <code>zero_grad()</code>, antes de culpar a
        taxa de aprendizado.
      </li>
      <li>
        <strong>A perda não sai do lugar.</strong> Falta o <code>step()</code>, ou o <code>zero_grad()</code> ficou entre o
        backward e ele. Ou você recriou o modelo, e o otimizador ainda guarda os parâmetros do antigo.
      </li>
      <li>
        <strong>A regressão prevê o mesmo valor para todos.</strong> Compare o formato da previsão com o do alvo.
      </li>
      <li>
        <strong>A validação muda a cada vez que você a roda.</strong> Falta o <code>model.eval()</code>. Terminada a validação, volte com
        <code>model.train()</code>, ou as épocas seguintes treinam sem dropout.
      </li>
      <li>
        <strong>A perda de um classificador cai devagar e continua alta.</strong> Veja se há uma sigmoide ou uma softmax no fim da rede.
        A <code>BCEWithLogitsLoss</code> e a <code>CrossEntropyLoss</code> esperam logits, e a função seria aplicada duas vezes.
      </li>
      <li>
        <strong>A memória cresce a cada lote.</strong> <code>total += loss</code> mantém vivo o grafo de todos eles. Some
        <code>loss.item()</code>.
      </li>
      <li>
        <strong>O "melhor modelo" é sempre igual ao último.</strong> O <code>state_dict()</code> do PyTorch aponta para os pesos
        vivos, ao contrário do que você escreve no projeto. Na
        <a href="#/deep-learning/regularizacao/teoria">parada antecipada</a>, guarde
        <code>copy.deepcopy(model.state_dict())</code>, ou grave em disco.
      </li>
    </ul>
    <p>Outros erros ao menos param o programa. Estas são as mensagens mais comuns:</p>
    ${tabela(
      ['A mensagem diz', 'O que houve'],
      [
        [
          '<em lang="en">mat1 and mat2 shapes cannot be multiplied (64x4 and 3x16)</em>',
          'O lote tem 4 features, e a camada espera 3.',
        ],
        [
          '<em lang="en">mat1 and mat2 must have the same dtype, but got Double and Float</em>',
          'A entrada veio do numpy em float64. Use <code>.float()</code>.',
        ],
        [
          '<em lang="en">Target size … must be the same as input size</em>',
          'O alvo é (n,), e os logits são (n, 1). Use <code>y.unsqueeze(1)</code>.',
        ],
        [
          '<em lang="en">Expected all tensors to be on the same device</em>',
          'O modelo foi para a GPU, e o lote, não. Use <code>xb = xb.to(device)</code>.',
        ],
        [
          '<em lang="en">Trying to backward through the graph a second time</em>',
          'O backward descarta os valores que o forward guardou. Refaça o forward antes de chamá-lo de novo.',
        ],
      ],
    )}

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>O primeiro treino com imagens:</strong> o tutorial <em>Learn the Basics</em> leva o mesmo laço a fotos de roupas. A
        próxima lição, sobre <a href="#/deep-learning/cnn/teoria">redes convolucionais</a>, troca as camadas e mantém os cinco
        passos.
      </li>
      <li>
        <strong>O autograd por dentro:</strong> o <em>micrograd</em>, de Karpathy, se lê numa tarde, e é parente do exercício da
        classe <code>Valor</code>. Depois dele, as notas <em>Autograd mechanics</em> ficam fáceis.
      </li>
      <li>
        <strong>Por que o broadcasting não copia nada:</strong> um tensor é um bloco de memória, mais o tamanho do salto em cada
        dimensão, o <em>stride</em> (não é o das convoluções, da próxima lição).
        Uma dimensão esticada tem salto zero. O artigo de Edward Yang explica os <em>strides</em>.
      </li>
      <li>
        <strong>Treinar com 16 bits:</strong> Micikevicius e colegas descrevem a cópia dos pesos em float32 e a escala da perda. No
        PyTorch, a receita virou <code>torch.autocast</code> e <code>GradScaler</code>.
      </li>
    </ul>
  `;
}
