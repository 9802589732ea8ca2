/*
 * Builds the theory page of a Portuguese lesson on regularisation as one HTML string. The page
 * runs in three parts: the concepts with sums done by hand, then the measured experiments, then
 * practical advice with a PyTorch listing. Results arrive ready from the imported data modules,
 * and the code here picks, formats and places them among prose, tables and figures. Many sentences
 * also state numbers typed by hand, so a change in the imported data can leave the text around it
 * out of step. Nothing is stored between calls, and the parts depend on each other just through
 * the order in which a student reads them.
 */
import { comSinal, formatar, n1, n2, n3, p1, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/regularizacao';
import {
  DEZ_EPOCAS,
  dropoutLigado,
  excessos,
  NEURONIOS,
  paciencias,
  repeticoes,
  semTroca,
  TETO,
} from './dados';
import {
  figuraCurva,
  figuraDivisoes,
  figuraDropout,
  figuraEspelho,
  figuraFronteiras,
  figuraParada,
  figuraPenalidade,
} from './figuras';

/**
 * Python shown to the student as text by pratica; the page does not run it. Its f-string braces
 * survive because they have no dollar sign in front, which would turn them into TypeScript
 * interpolation. Each epoch is one step on all 80 points, so a weight shrinks by 1 − 0.02 × 0.3 =
 * 0.994 per epoch. The first finite validation loss beats infinity, which is how melhores_pesos
 * gets its first value. A tie counts as no improvement. The final test needs no further eval()
 * because every pass through the loop leaves the model in that mode.
 */
const NO_PYTORCH = py`
  # Só no seu computador (pip install torch scikit-learn). Conferido em dezembro de 2026.
  import copy

  import torch
  from sklearn.datasets import make_moons
  from torch import nn

  def luas(n, semente):
      X, y = make_moons(n, noise=0.25, random_state=semente)
      return torch.tensor(X).float(), torch.tensor(y).float().unsqueeze(1)

  torch.manual_seed(0)
  X_tr, y_tr = luas(80, 0)
  X_va, y_va = luas(300, 1)
  X_te, y_te = luas(1000, 2)

  modelo = nn.Sequential(
      nn.Linear(2, 32), nn.ReLU(), nn.Dropout(p=0.2),
      nn.Linear(32, 32), nn.ReLU(), nn.Dropout(p=0.2),
      nn.Linear(32, 1))
  perda = nn.BCEWithLogitsLoss()

  # Weight decay nas matrizes de pesos, e não nos vieses
  pesos = [t for t in modelo.parameters() if t.ndim > 1]
  vieses = [t for t in modelo.parameters() if t.ndim == 1]
  otimizador = torch.optim.AdamW(
      [{'params': pesos, 'weight_decay': 0.3},
       {'params': vieses, 'weight_decay': 0.0}], lr=0.02)

  melhor, sem_melhora = float('inf'), 0
  for epoca in range(1, 501):
      modelo.train()  # liga o dropout
      X_aumentado = X_tr + 0.15 * torch.randn_like(X_tr)
      otimizador.zero_grad()
      perda(modelo(X_aumentado), y_tr).backward()
      otimizador.step()

      modelo.eval()  # desliga o dropout
      with torch.no_grad():
          perda_val = perda(modelo(X_va), y_va).item()
      if perda_val < melhor:
          melhor, sem_melhora = perda_val, 0
          melhores_pesos = copy.deepcopy(modelo.state_dict())
      else:
          sem_melhora += 1
          if sem_melhora == 20:
              break

  modelo.load_state_dict(melhores_pesos)
  with torch.no_grad():  # o teste, uma vez só
      acertos = (modelo(X_te) > 0) == y_te.bool()
  print(f'parou na época {epoca}; teste: {acertos.float().mean():.1%}')
`;

/**
 * Joins the three parts with no separator, so each must be complete HTML by itself. The order
 * matters to the reader: medicoes uses λ, patience and the U curve without defining them again,
 * and pratica assumes both earlier parts. Everything is rendered anew on each call, not at import.
 * That laziness is also what lets this line name ferramentas and pratica, which are const arrows
 * initialised further down; calling teoria before the module has finished loading would throw a
 * ReferenceError, while medicoes, a function declaration, is hoisted.
 */
export const teoria = (): string => ferramentas() + medicoes() + pratica();

/**
 * Mixes live values with sums typed by hand. In the neuron table, the "× 2" is 1 ÷ (1 − 0.5), so
 * it holds just for p = 0.5: an active neuron with h = 1.5 gives 3, and a switched-off one gives a
 * bare 0. The sentence below it, 7.0 becoming 6.6, requires the kept activations to add up to 3.3.
 * The validation losses are joined with semicolons because the text writes decimals with commas.
 * The numbered steps after them expect 0.39, 0.40, 0.42 and 0.41 at epochs 5 to 8, which exhausts
 * a patience of 3 at epoch 8.
 */
const ferramentas = () => html`
  <h2>O que é</h2>
  <p>
    Um aluno decora o gabarito da lista de exercícios. Tira dez na lista e quatro na prova. Uma rede neural faz o mesmo: com
    milhões de parâmetros, ela tem espaço para guardar cada exemplo do treino, inclusive os que foram rotulados errado. Isso
    é o <strong>overfitting</strong>.
  </p>
  <p>
    <strong>Regularização</strong> é qualquer técnica que o reduza. A troca é esta: aceitar um pouco mais de erro no treino
    para errar menos em dados novos. O sinal de que ela faz falta é a distância crescente entre as duas perdas: a de treino
    continua caindo, e a de validação para de cair ou sobe. Esta lição tem cinco ferramentas:
  </p>
  <ul>
    <li><strong>Dropout:</strong> desligar neurônios ao acaso durante o treino.</li>
    <li><strong>Weight decay (L2):</strong> encolher os pesos um pouco a cada passo.</li>
    <li><strong>Parada antecipada</strong> (<em>early stopping</em>): parar quando a validação deixa de melhorar.</li>
    <li><strong>Aumento de dados</strong> (<em>data augmentation</em>): treinar com variações dos exemplos.</li>
    <li><strong>Treino, validação e teste:</strong> o protocolo que mede se as outras quatro funcionaram.</li>
  </ul>

  <h2>Intuição</h2>
  <p>
    É o dilema entre viés e variância, da lição de <a href="#/ml/overfitting/teoria">overfitting</a> em machine learning
    (este viés não é o b dos neurônios). Um modelo rígido demais erra sempre do
    mesmo jeito. Um modelo livre demais muda a cada amostra, porque segue o ruído dela. Veja no laboratório desta lição: o
    polinômio de grau 12 passa rente aos pontos de treino e erra os de validação. A curva de validação desenha um "U", com o
    melhor grau no meio.
  </p>
  <p>
    Numa rede, a complexidade não é só o número de pesos. É a liberdade com que eles são usados. As ferramentas restringem
    essa liberdade sem mexer na arquitetura:
  </p>
  <ul>
    <li>
      <strong>O dropout forma um comitê.</strong> Cada passo treina uma rede menor, sorteada de dentro da grande, e todas
      dividem os mesmos pesos. Nenhum neurônio pode se escorar num colega específico, porque o colega pode faltar.
    </li>
    <li>
      <strong>O weight decay acalma a saída.</strong> Para dar respostas opostas a dois pontos quase iguais, a rede precisa
      de um salto brusco, e saltos bruscos pedem pesos grandes.
    </li>
    <li>
      <strong>A parada antecipada usa o tempo como botão de complexidade.</strong> A rede costuma aprender primeiro o padrão
      geral e só depois as exceções. Parar cedo é como escolher um grau menor.
    </li>
    <li>
      <strong>O aumento dá exemplos de graça.</strong> A foto de um gato, espelhada ou recortada, ainda é de um gato. É mais
      difícil decorar o que nunca se repete igual.
    </li>
  </ul>

  <h2>Fórmula</h2>
  <div class="formula">
    Dropout invertido<br>no treino: h′ = h × m ÷ (1 − p),<br>com m ~ Bernoulli(1 − p)<br>na inferência: h′ = h
  </div>
  <div class="formula">L2 na perda<br>L<sub>total</sub> = L + (λ ÷ 2) × Σ w²<br>gradiente extra: λ × w</div>
  <div class="formula">Passo com decaimento<br>w ← w − η × (g + λ × w)<br>= (1 − η × λ) × w − η × g</div>
  <div class="formula">
    Parada antecipada<br>pare após "paciência" épocas seguidas<br>sem melhora na perda de validação<br>e fique com os pesos da
    melhor época
  </div>
  <ul>
    <li>
      <strong>h</strong> é a ativação de um neurônio oculto, e <strong>p</strong>, a probabilidade de ele ser
      <em>desligado</em>. No PyTorch, a camada é <code>nn.Dropout(p=0.5)</code>.
    </li>
    <li>
      <strong>m</strong> é a máscara de zeros e uns, sorteada de novo a cada passo. Bernoulli(1 − p) é uma moeda que dá 1, "o
      neurônio fica", com probabilidade 1 − p.
    </li>
    <li>
      <strong>λ</strong> (lambda) é a força da penalidade, o <code>weight_decay</code> do otimizador. São comuns valores de
      0,0001 a 0,01 (<code>1e-4</code> a <code>1e-2</code>).
    </li>
    <li>
      <strong>g</strong> é o gradiente ∂L/∂w da perda sem a penalidade, e <strong>η</strong>, a taxa de aprendizado
      (<code>lr</code> no código).
    </li>
    <li><strong>Inferência</strong> é usar a rede para prever, sem treiná-la.</li>
  </ul>

  <h2>Dropout: máscara de Bernoulli e reescala</h2>
  <p>
    A cada passo do treino, e para cada exemplo do lote, cada neurônio é desligado com probabilidade p e fica com
    probabilidade 1 − p. Só isso criaria um problema. Com p = 0,5, a camada seguinte se acostumaria a receber metade do
    sinal, e receberia o dobro disso na inferência, com todos ligados.
  </p>
  <p>
    Por isso quem fica é multiplicado por 1 ÷ (1 − p). Assim, o valor esperado de cada ativação não muda, nem o da soma que
    chega à camada seguinte:
  </p>
  <div class="formula">(1 − p) × h ÷ (1 − p) + p × 0 = h</div>
  <p>
    Com p = 0,2, o fator é 1 ÷ 0,8 = 1,25. Um neurônio com h = 2 vale 2,5 em 80% dos passos e 0 nos outros 20%. Na média,
    0,8 × 2,5 = 2,0. Esse é o <strong>dropout invertido</strong>: a reescala acontece no treino, e na inferência não há nada a
    mudar.
  </p>
  ${figuraDropout()}
  ${tabela(
    ['Neurônio', 'h', 'Máscara m', 'h × m ÷ 0,5'],
    NEURONIOS.map(({ h, fica }, i) => [
      String(i + 1),
      n1(h),
      String(fica),
      `${n1(h)} × ${fica} × 2 = ${fica ? n1(2 * h) : 0}`,
    ]),
  )}
  <p>
    A soma era 7,0 e passou a 6,6. Esta máscara a deixou um pouco baixa, e outra a deixará alta. Ao longo de muitos passos e
    máscaras, a média das somas converge para 7,0.
  </p>
  <p class="destaque">
    ⚠️ <strong>Dropout só no treino.</strong> Na validação, no teste e em produção, todos os neurônios trabalham, sem máscara
    e sem reescala. No PyTorch, <code>model.train()</code> liga o dropout e <code>model.eval()</code> o desliga. Esquecer o
    <code>eval()</code> é um engano comum e silencioso: as previsões mudam a cada chamada, e a validação sai pior do que
    deveria.
  </p>

  <h2>Weight decay (L2)</h2>
  <p>
    Some à perda uma penalidade que cresce com o tamanho dos pesos. Um peso grande passa a custar caro, e o treino só o
    mantém se ele de fato baixar o erro.
  </p>
  ${figuraPenalidade()}
  <p>Um passo à mão, com w = 2,0, g = 0,5, η = 0,1 e λ = 0,01:</p>
  <ol>
    <li>
      <strong>L2 na perda.</strong> O gradiente da penalidade é λ × w = 0,02. O total é g′ = 0,5 + 0,02 = 0,52.
    </li>
    <li><strong>O passo.</strong> w = 2,0 − 0,1 × 0,52 = 1,948.</li>
    <li>
      <strong>Outro caminho: encolher o peso diretamente.</strong> Dê o passo só com g e tire η × λ × w:
      2,0 − 0,05 − 0,002 = 1,948. No SGD puro, as duas formas são equivalentes. O fator 1 − η × λ = 0,999 tira 0,1% do peso
      a cada passo, e daí vem o nome <em>decay</em>, decaimento.
    </li>
  </ol>
  <h3>No Adam, as duas formas se separam</h3>
  <p>
    O Adam dá o passo η × m̂ ÷ √v̂, em que m̂ é a média recente do gradiente e √v̂, o tamanho típico dele. Se a penalidade foi
    somada ao gradiente, ela é dividida junto. No primeiro passo, m̂ ÷ √v̂ = g′ ÷ |g′| = 1, e o passo mede η, seja qual for o λ:
  </p>
  <ul>
    <li>
      <strong>Adam com L2 na perda:</strong> 2,0 − 0,1 × 0,52 ÷ 0,52 = 1,900. É o que daria com λ = 0. A penalidade sumiu do
      resultado.
    </li>
    <li>
      <strong>AdamW, com o decaimento desacoplado:</strong> primeiro o passo do Adam só com g, 2,0 − 0,1 × 0,5 ÷ 0,5 = 1,9.
      Depois o decaimento, calculado com o peso de antes do passo: 1,9 − 0,1 × 0,01 × 2,0 = 1,898.
    </li>
  </ul>
  <p>
    Nos passos seguintes a penalidade age, mas de modo desigual: pouco nos pesos de gradiente grande e demais nos de
    gradiente pequeno. Por isso, com o Adam, use <code>torch.optim.AdamW</code> e o <code>weight_decay</code> dele. O
    decaimento não costuma ser aplicado aos vieses nem aos parâmetros das camadas de normalização.
  </p>

  <h2>Early stopping</h2>
  <p>
    Na parada antecipada, você mede a perda de validação ao fim de cada época e anota duas coisas: o melhor valor até agora e
    há quantas épocas ele não é batido. Quando essa contagem chega à <strong>paciência</strong>, o treino para, e os pesos da
    melhor época são restaurados.
  </p>
  <p>Com paciência 3 e as perdas de validação ${DEZ_EPOCAS.validacao.map(n2).join('; ')}:</p>
  <ol>
    <li><strong>Épocas 1 a 5:</strong> todas melhoram. A melhor perda passa a ser 0,39, na época 5.</li>
    <li><strong>Época 6:</strong> 0,40 não é menor que 0,39. O contador vai a 1.</li>
    <li><strong>Época 7:</strong> 0,42. O contador vai a 2.</li>
    <li>
      <strong>Época 8:</strong> 0,41. O contador vai a 3, a paciência. O treino para na época 8 e volta aos pesos da época 5.
    </li>
  </ol>
  ${figuraParada()}
  <p>
    Por que não parar na primeira piora? Porque a curva de validação treme. A época 8 até melhorou em relação à 7, e poderia
    ter sido o começo de outra descida. Pouca paciência confunde um solavanco com o fundo do vale. Paciência demais gasta
    tempo, mas quase só isso, porque os melhores pesos ficam guardados.
  </p>

  <h2>Data augmentation</h2>
  <p>
    O aumento de dados varia os exemplos com transformações que <strong>preservam o rótulo</strong>. Uma imagem pode ser
    recortada, girada um pouco ou clareada. Um áudio pode ganhar ruído de fundo ou outra velocidade. Num texto, uma palavra
    pode dar lugar a um sinônimo. As transformações são sorteadas de novo a cada época, e pedem dois cuidados. O resultado
    tem que ser plausível: um gato espelhado é um gato, mas um "6" espelhado vira outro símbolo. E elas valem só para o
    treino, nunca para a validação ou o teste, que devem ser como os dados que a rede vai encontrar.
  </p>

  <h2>Validação × teste e vazamento</h2>
  <p>
    Cada ferramenta trouxe uma escolha: p, λ, a época, a transformação. São <strong>hiperparâmetros</strong>, valores que o
    gradiente não ajusta. A perda de treino não serve para escolhê-los, porque ela prefere não regularizar. Então os dados se
    dividem em três. Com 10.000 exemplos, podem ser 70% para o treino (7.000), 15% para a validação (1.500) e 15% para o
    teste (1.500).
  </p>
  ${figuraDivisoes()}
  <ul>
    <li>O <strong>treino</strong> é onde se calcula o gradiente.</li>
    <li>
      A <strong>validação</strong> serve às decisões: qual época, qual dropout, qual λ, quando parar. Cada decisão a gasta um
      pouco, porque quem vence nela também teve sorte nela.
    </li>
    <li>
      O <strong>teste</strong> é usado uma vez, no fim, com a configuração já escolhida. É a estimativa honesta do que
      acontecerá com dados novos.
    </li>
  </ul>
  <p>
    Há <strong>vazamento</strong> (<em>data leakage</em>) quando alguma informação do teste influencia o treino ou as
    escolhas. Ele raramente parece trapaça:
  </p>
  <ul>
    <li>escolher a época com a melhor acurácia no teste;</li>
    <li>ajustar hiperparâmetros olhando o teste, mesmo que "só para conferir";</li>
    <li>normalizar os dados com a média do conjunto inteiro, quando ela deveria vir só do treino;</li>
    <li>aumentar os dados antes de dividi-los: a foto cai no treino, e a cópia espelhada, no teste;</li>
    <li>pôr exames do mesmo paciente dos dois lados, quando o modelo vai atender pacientes novos.</li>
  </ul>
  <p>
    Nenhum desses enganos dá mensagem de erro, e a nota tende a subir. A defesa é a ordem: divida primeiro, tranque o teste e
    só então comece a experimentar.
  </p>
`;

/**
 * Turns stored results into the experimental part of the page; it trains nothing. Two kinds of
 * evidence alternate: medidas holds the guided project's single run, while repeticoes, paciencias,
 * excessos and semTroca carry averages over twenty repetitions. The same recipe can therefore show
 * different numbers in two tables. Interpolated values follow the data, but verdicts such as
 * "quase quadruplica", "dez pontos" or "um ponto do teto" are fixed words, as are the 200 steps
 * and 80 points. After regenerating the data, reread each paragraph beside its table. The 1,185
 * parameters come from 96 + 1,056 + 33 for layers 2→32→32→1.
 */
function medicoes(): string {
  // Everything taken here belongs to the single project run. redes is looked up by recipe name,
  // with keys such as 'dropout 0.5' or 'wd 1.0', so renaming a recipe means changing the lookups
  // below too. decorados is printed as a share of trocados and must count swapped labels alone,
  // not all the training hits. parada and curva answer different questions: the first says where
  // patience 20 stopped and which epoch it restored, the second where the minimum of the whole
  // 200-epoch curve lies. The text relies on that minimum coming after the stop.
  const { redes, trocados, decorados, semUso, parada, curva, selecao } = medidas;
  // These two get short names because they serve as reference points. grande is the network
  // without regularisation, the baseline that the dropout, weight decay, early stopping and noise
  // sections compare against; pequena, with 4 hidden neurons, shows that less training accuracy
  // can go with better results on new data. The other recipes stay behind bracket lookups, since
  // their keys contain spaces.
  const { grande, pequena } = redes;
  // Makes one row of the dropout table: the label, two losses with three decimals, then accuracy
  // on new data as a percentage. The cell order has to match 'p' followed by COLUNAS. The
  // parameter type accepts any network in redes, and fields such as norma or accTreino are simply
  // ignored. The weight decay table does not use this helper because it shows the norm of the
  // weights and leaves accuracy out.
  const linha = (titulo: string, { perdaTreino, perdaVal, verdade }: (typeof redes)[keyof typeof redes]) => [
    titulo,
    n3(perdaTreino),
    n3(perdaVal),
    p1(verdade),
  ];
  // Headings for the three cells that linha puts after the label; the table adds 'p' in front,
  // which makes four columns. Position is the sole link between the two lists. Swapping the losses
  // in one and not in the other would still compile, and the page would then show training loss
  // under the validation heading.
  const COLUNAS = ['Perda de treino', 'Perda de validação', 'Acurácia em dados novos'];
  // Makes one row of the table of twenty repetitions. The label and the key are separate arguments
  // because the reader sees "λ = 0,3" while the data is filed under 'wd 0.3'. Nothing checks that
  // the two agree, so a copied call with one argument left unchanged would show another recipe's
  // results under the wrong name. The keys come from repeticoes, not redes, and the table asks for
  // entries such as '800 pontos' and 'dropout 0.5 e wd 1.0' that the single-run tables do not use.
  const repetida = (titulo: string, nome: keyof typeof repeticoes) => {
    // The averages are already computed, and this helper just formats them. acuracia plays the
    // part that verdade plays in redes: accuracy on new data. vitorias is a count, not a rate, and
    // says in how many repetitions the recipe got more right than the unregularised network. It
    // adds something the mean hides: a recipe can gain on average through a few lucky draws, while
    // a high count shows that the gain keeps coming back.
    const { acuracia, perda, vitorias } = repeticoes[nome];
    // The baseline gets a dash because the last column compares each recipe with that same
    // network; a count there would read like a defeat, when there is no contest. The 20 is typed
    // here, in the headings and in the prose, so a different number of repetitions has to be
    // changed in all of them. Loss has two decimals in this table, while the patience table prints
    // the same baseline loss with three, so the two figures may look different without
    // disagreeing.
    return [titulo, p1(acuracia), n2(perda), nome === 'grande' ? '—' : `${vitorias} de 20`];
  };
  // Turns a difference between two accuracies, kept as a fraction, into signed percentage points:
  // 0.013 becomes 1.3 points. It is a difference in points, not a relative change. The sign
  // carries meaning because a score can fall above or below the network's real accuracy. One
  // decimal suits the single project run, but the averages ask for two: a mean excess of 0.0004 is
  // 0.04 points, which one decimal would flatten to zero.
  const pontos = (excesso: number, casas = 1) => comSinal(100 * excesso, casas);

  // Some cells hide a rule. A patience equal to the epochs trained prints as "infinita": patience
  // N can stop no earlier than epoch N + 1, so equality means the 200-epoch limit came first. The
  // weight decay rows need "as const" to stay label and network pairs; otherwise TypeScript mixes
  // both types and rejects rede.norma. Values of λ below 0.01 ask for four decimals, or 0.0001
  // would look like zero. The two powers give about 0.96 and 0.02. The 2.3-point standard error
  // fits an accuracy near 88%: √(0.88 × 0.12 ÷ 200) ≈ 0.023.
  return html`
    <h2>A regularização, medida</h2>
    <p>
      No projeto guiado, uma rede separa duas meias-luas encaixadas. Ela tem duas camadas ocultas de 32 neurônios, 1.185
      parâmetros e só 80 pontos de treino, dos quais ${trocados} estão com o rótulo trocado de propósito. São 200 passos de
      <a href="#/deep-learning/treinamento/teoria">Adam</a>, com η = 0,02. A validação tem 300 pontos com os rótulos certos, e
      outros 5.000 fazem o papel dos dados novos. As luas se misturam um pouco: nem o melhor classificador possível passa de
      uns ${porcento(TETO)}.
    </p>

    <h3>A rede decora o que está errado</h3>
    <p>
      Sem regularização, a rede acerta ${porcento(grande.accTreino)} do treino. Parece ótimo, mas esse número inclui
      ${decorados} dos ${trocados} rótulos trocados. Para acertar tantos, só decorando. Em dados novos, ela acerta
      ${p1(grande.verdade)}. Uma rede de 4 neurônios ocultos, que fica em ${p1(pequena.accTreino)} no treino, acerta
      ${p1(pequena.verdade)}.
    </p>
    ${figuraFronteiras()}

    <h3>O dropout piora o treino e melhora o resto</h3>
    ${tabela(
      ['p', ...COLUNAS],
      [linha('0', grande), linha('0,2', redes['dropout 0.2']), linha('0,5', redes['dropout 0.5'])],
    )}
    <p>
      Com p = 0,5, a perda de treino quase quadruplica, e a acurácia em dados novos sobe dez pontos. Já a menor perda de
      validação é a de p = 0,2. As duas métricas podem discordar: a acurácia só vê de que lado de 0,5 a resposta caiu, e a
      entropia cruzada também cobra de quem acerta sem convicção.
    </p>
    <p>
      E se o dropout ficar ligado na avaliação? Medimos na rede de p = 0,5. A acurácia cai de
      ${p1(redes['dropout 0.5'].verdade)} para ${p1(dropoutLigado.acuracia)}, e ${p1(dropoutLigado.mudam)} dos pontos mudam
      de classe entre uma chamada e a seguinte.
    </p>

    <h3>O weight decay desenha um U</h3>
    ${tabela(
      ['λ', 'Norma dos pesos', 'Perda de treino', 'Perda de validação'],
      (
        [
          ['0', grande],
          ['0,3', redes['wd 0.3']],
          ['1', redes['wd 1.0']],
          ['10', redes['wd 10.0']],
        ] as const
      ).map(([lambda, rede]) => [lambda, n1(rede.norma), n3(rede.perdaTreino), n3(rede.perdaVal)]),
    )}
    <p>
      A norma, a raiz da soma dos quadrados dos pesos, só cai. A perda de treino só sobe. A de validação desce até λ = 1 e
      depois dispara. Com λ = 10, as respostas ficam presas perto de 0,5, e a perda se aproxima do ln 2 ≈ 0,693 de quem
      responde 0,5 para tudo. É o <strong>underfitting</strong>.
    </p>
    <p>
      Por que λ = 1, se o comum é 0,01? Porque o efeito se acumula com os passos, e aqui eles são poucos. Um peso que o
      gradiente não defende termina multiplicado por (1 − η × λ)<sup>passos</sup>. Com λ = 0,01, isso dá
      0,9998<sup>200</sup> ≈ ${n2(0.9998 ** 200)}: quase nada muda. Com λ = 1, dá 0,98<sup>200</sup> ≈ ${n2(0.98 ** 200)}. Um
      λ só faz sentido junto com a taxa de aprendizado e a duração do treino.
    </p>

    <h3>Dentro do Adam, o λ perde o controle</h3>
    <p>Um peso vale 3, e a perda não depende dele. Só a penalidade o move. Depois de 300 passos com η = 0,01, ele vale:</p>
    ${tabela(
      ['λ', 'Adam com L2', 'AdamW'],
      semUso.map(({ lambda, l2, adamw }) => [formatar(lambda, lambda < 0.01 ? 4 : 2), n3(l2), n3(adamw)]),
    )}
    <p>
      Com L2, um λ cem vezes menor dá o mesmo resultado. O gradiente desse peso é só λ × w, o Adam o divide pelo tamanho
      dele mesmo, e o λ se cancela. No AdamW, um λ cem vezes menor encolhe cem vezes menos, como se espera.
    </p>

    <h3>A paciência acaba antes do mínimo</h3>
    <p>
      Com paciência 20, o treino para na época ${parada.parou} e devolve a rede da ${parada.melhorEpoca}, com perda de
      validação ${n3(redes['parada antecipada'].perdaVal)}. É bem melhor que os ${n3(grande.perdaVal)} da época 200. Mas o
      mínimo da curva, ${n3(curva.menorPerda)}, só viria na época ${curva.melhorEpoca}, no meio de um solavanco.
    </p>
    ${figuraCurva()}
    <p>
      Vale esperar? Repetimos o projeto vinte vezes, com outros dados e outros pesos iniciais. Na média, mais paciência rende
      um pouco e custa muitas épocas:
    </p>
    ${tabela(
      ['Paciência', 'Épocas treinadas', 'Perda em dados novos'],
      [
        ...paciencias.map(({ paciencia, epocas, perda }) => [
          paciencia === epocas ? 'infinita' : String(paciencia),
          formatar(epocas, 0),
          n3(perda),
        ]),
        ['sem parar nem restaurar', '200', n3(repeticoes.grande.perda)],
      ],
    )}
    <p>O grosso do ganho está em não ficar com a última época. Nestes dados, até a paciência 1 corta a perda pela metade.</p>

    <h3>Um aumento ensina, o outro mente</h3>
    <p>
      Somar a cada ponto um ruído pequeno, novo a cada época, diz à rede que pontos vizinhos têm a mesma classe. Isso é quase
      sempre verdade nas luas, e a acurácia em dados novos vai de ${p1(grande.verdade)} a
      ${p1(redes['aumento ruido'].verdade)}. Espelhar da esquerda para a direita diz que o lado não importa. Isso é falso, e
      ela cai para ${p1(redes['aumento espelho'].verdade)}.
    </p>
    ${figuraEspelho()}
    <p>Todo aumento é uma afirmação sobre o problema. A rede acredita nela, esteja certa ou não.</p>

    <h3>Foi sorte? Vinte repetições</h3>
    <p>
      Com 80 pontos, outro sorteio muda a acurácia em três ou quatro pontos percentuais. Estas são as médias das vinte
      repetições, em dados novos. A última coluna conta em quantas a receita acertou mais que a rede sem regularização.
    </p>
    ${tabela(
      ['Receita', 'Acurácia', 'Perda', 'Vence em'],
      [
        repetida('Sem regularização', 'grande'),
        repetida('Rede pequena', 'pequena'),
        repetida('Dropout 0,2', 'dropout 0.2'),
        repetida('Dropout 0,5', 'dropout 0.5'),
        repetida('λ = 0,01', 'wd 0.01'),
        repetida('λ = 0,3', 'wd 0.3'),
        repetida('λ = 1', 'wd 1.0'),
        repetida('λ = 10', 'wd 10.0'),
        repetida('Dropout 0,5 e λ = 1', 'dropout 0.5 e wd 1.0'),
        repetida('Parada antecipada', 'parada antecipada'),
        repetida('Aumento com ruído', 'aumento ruido'),
        repetida('Aumento com espelho', 'aumento espelho'),
        repetida('Sem regularização, com 800 pontos', '800 pontos'),
      ],
    )}
    <ul>
      <li>
        <strong>Na dose certa, as quatro funcionam.</strong> Dropout 0,5, λ = 1 e ruído ficam a um ponto um do outro, pouco
        para eleger um campeão.
      </li>
      <li>
        <strong>Os ganhos nem sempre se somam.</strong> Dropout 0,5 com λ = 1 não acerta mais que cada um sozinho.
      </li>
      <li>
        <strong>Mais dados venceram tudo.</strong> Com 800 pontos e a mesma chance de troca, a rede sem regularização fica a
        um ponto do teto.
      </li>
      <li>
        <strong>Os rótulos trocados ampliam o efeito.</strong> Sem eles, λ = 1 leva a acurácia só de
        ${p1(semTroca.grande.acuracia)} a ${p1(semTroca['wd 1.0'].acuracia)}. A perda ainda cai muito, de
        ${n2(semTroca.grande.perda)} para ${n2(semTroca['wd 1.0'].perda)}. A parada antecipada nem muda a acurácia: vence em
        ${semTroca['parada antecipada'].vitorias} das 20 repetições, um empate. O ganho dela fica todo na perda, que vai a
        ${n2(semTroca['parada antecipada'].perda)}.
      </li>
    </ul>

    <h3>Escolher pelo teste infla a nota</h3>
    <p>
      O projeto termina com dez redes e 40 testes de 200 pontos. Uma pessoa escolhe pela perda de validação, fica com λ = 1 e
      relata a nota dessa rede no teste. Outra testa as dez e relata a maior nota. Quanto cada nota passa da acurácia que a
      própria rede tem em dados novos? Em pontos percentuais, na média:
    </p>
    ${tabela(
      ['Quem escolhe', 'No projeto', 'Nas vinte repetições'],
      [
        ['pela validação', pontos(selecao.honesto), pontos(excessos.honesto, 2)],
        ['pelo teste', pontos(selecao.otimista), pontos(excessos.otimista, 2)],
      ],
    )}
    <p>
      O excesso da primeira é acaso, e some com as repetições. O da segunda fica. Um teste de 200 pontos tem erro padrão de
      uns 2,3 pontos, e o máximo de dez notas premia também quem teve sorte. Quanto menor o teste e quanto mais candidatas
      parecidas em qualidade, maior o excesso.
    </p>
    <p class="destaque">
      💡 O protocolo garante uma nota honesta, não a melhor rede. A escolhida acerta ${p1(redes['wd 1.0'].verdade)} em dados
      novos, e a de dropout 0,5, ${p1(redes['dropout 0.5'].verdade)}. Se o que importa é a acurácia, escolha pela acurácia,
      mas pela <em>de validação</em>.
    </p>

    <h3>A regularização, por perguntas</h3>
    ${tabela(
      ['Pergunta', 'Resposta'],
      [
        ['1. Acertar quase todo o treino é bom sinal?', 'Sozinho, não diz nada. A rede pode ter decorado.'],
        ['2. Regularizei e o treino piorou. E agora?', 'É o esperado. Quem julga é a validação.'],
        ['3. Quanto mais regularização, melhor?', 'Não. Depois do fundo do U vem o underfitting.'],
        ['4. Adam com L2 ou AdamW?', 'AdamW: nele, o λ controla o quanto cada peso encolhe.'],
        ['5. Com que pesos eu fico?', 'Com uma cópia dos da melhor época de validação.'],
        ['6. Este aumento serve?', 'Se o rótulo continua verdadeiro depois dele, experimente.'],
        ['7. Que nota eu relato?', 'A do teste, medida depois de todas as escolhas.'],
      ],
    )}
  `;
}

/**
 * Uses no measured data: apart from the symptom table and NO_PYTORCH, it is fixed text. The worked
 * step is one chain, so changing h, w, the mask, η or λ means redoing what follows. The decay uses
 * the old weights: 0.5 × 0.99 = 0.495, then 0.495 − 0.01 × 4.8 = 0.447. The committee paragraph
 * returns to the weights from before the step, whose eight mask outputs add up to 9.6, and 9.6 ÷ 8
 * = 1.2. The remarks after the listing quote its 94% result, its deepcopy and its optimiser, so
 * edit them together with the Python.
 */
const pratica = () => html`
  <h2>Quando usar</h2>
  <p>
    Olhe as curvas antes de escolher o remédio. A lição de <a href="#/ml/overfitting/teoria">overfitting</a> ensina a lê-las
    em qualquer modelo. Numa rede, os casos são estes:
  </p>
  ${tabela(
    ['O que você vê', 'O que fazer'],
    [
      ['A perda de treino cai, e a de validação sobe', 'Overfitting. Consiga mais dados ou regularize.'],
      [
        'As duas estacionam altas e juntas',
        'Underfitting. Aumente a rede, regularize menos e confira a taxa de aprendizado.',
      ],
      [
        'A perda de validação é menor que a de treino',
        'Costuma ser normal: a de treino foi medida com dropout ou com aumento. Meça-a de novo sem eles.',
      ],
      ['A validação muda sem que os pesos mudem', 'O dropout ou o aumento ficou ligado na avaliação.'],
      [
        'Vai bem na validação e mal em produção',
        'Procure um vazamento ou uma mudança nos dados. Regularizar não resolve nenhum dos dois.',
      ],
    ],
  )}
  <p>Uma ordem que costuma funcionar:</p>
  <ol>
    <li>Comece por uma rede que consiga ir bem no treino. Regularizar quem não aprende só piora.</li>
    <li>Ligue a parada antecipada, que ainda economiza tempo.</li>
    <li>Acrescente os aumentos que fazem sentido no seu problema.</li>
    <li>
      Ajuste o weight decay, multiplicando λ por 3 ou por 10 de cada vez, e depois o dropout, entre 0,1 e 0,5. Ele vai depois
      das ativações ocultas, nunca na saída.
    </li>
    <li>
      Mude uma coisa por vez. Se a diferença for pequena, repita com outras sementes antes de acreditar. Para buscas maiores,
      veja o <a href="#/ml/ajuste-hiperparametros/teoria">ajuste de hiperparâmetros</a>.
    </li>
  </ol>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Deixa usar uma rede grande com poucos dados.</li>
        <li>Reduz o estrago dos rótulos errados.</li>
        <li>Não custa nada na inferência: a rede final é uma rede comum.</li>
        <li>Cada ferramenta cabe em poucas linhas.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Cada ferramenta traz um hiperparâmetro, e eles interagem.</li>
        <li>Em excesso, causa underfitting.</li>
        <li>Dropout e aumento costumam pedir mais épocas.</li>
        <li>Um aumento errado ensina uma mentira.</li>
        <li>Não substitui dados que representem o uso real.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Um passo de SGD com dropout e weight decay juntos. Três neurônios ocultos, com h = (2; 1; 3), alimentam uma saída linear
    de pesos w = (0,5; −0,4; 0,2), sem viés. O rótulo é y = 2, e a perda, L = ½ × (ŷ − y)². Use p = 0,5, η = 0,01 e λ = 1.
  </p>
  <ol>
    <li>
      <strong>A máscara.</strong> O sorteio dá m = (1; 0; 1). Então h′ = h ⊙ m ÷ 0,5 = (4; 0; 6), em que ⊙ multiplica posição
      por posição.
    </li>
    <li><strong>O forward.</strong> ŷ = 0,5 × 4 − 0,4 × 0 + 0,2 × 6 = 3,2.</li>
    <li>
      <strong>O <a href="#/deep-learning/backpropagation/teoria">backward</a>, com a mesma máscara.</strong> O erro é
      δ = 3,2 − 2 = 1,2, e o gradiente, g = δ × h′ = (4,8; 0; 7,2). Quem não participou não leva culpa.
    </li>
    <li>
      <strong>O decaimento.</strong> Os pesos são multiplicados por 1 − 0,01 × 1 = 0,99 e viram (0,495; −0,396; 0,198).
    </li>
    <li>
      <strong>O passo.</strong> Subtraindo η × g, w = (0,447; −0,396; 0,126). O peso do neurônio desligado não recebeu
      gradiente, mas encolheu como os outros.
    </li>
  </ol>
  <p>
    E o comitê? Com os pesos de antes do passo, as oito máscaras possíveis dão as saídas 0; 2; −0,8; 1,2; 1,2; 3,2; 0,4 e 2,4.
    A média é 1,2. A inferência, sem máscara, dá 0,5 × 2 − 0,4 × 1 + 0,2 × 3 = 1,2: consulta as oito redes numa conta só. A
    igualdade é exata porque a saída é linear. Com funções de ativação pelo caminho, vira uma aproximação.
  </p>

  <h2>Como usar no código</h2>
  <p>
    O PyTorch não roda nos exercícios deste curso: o programa abaixo é para o seu computador ou para um notebook na nuvem.
    Ele mostra onde entra cada ferramenta. A lição <a href="#/deep-learning/pytorch-essencial/teoria">PyTorch essencial</a>
    explica o resto do laço.
  </p>
  ${codigo(NO_PYTORCH)}
  <p>Com estas luas, que não têm rótulos trocados, o teste fica perto de 94%. Três detalhes enganam muita gente:</p>
  <ul>
    <li>
      <code>torch.no_grad()</code> só deixa de preparar os gradientes. Quem desliga o dropout é <code>eval()</code>.
    </li>
    <li>
      Sem o <code>deepcopy</code>, o <code>state_dict()</code> aponta para os pesos vivos, e os "melhores" continuam mudando.
    </li>
    <li>
      <code>torch.optim.Adam</code> também aceita <code>weight_decay</code>, mas por padrão o soma ao gradiente, como L2. E o
      <code>AdamW</code>, se você não disser nada, já usa 0,01.
    </li>
  </ul>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Rótulos sorteados.</strong> Zhang, Bengio, Hardt, Recht e Vinyals (2017) trocaram por sorteio todos os rótulos
      de uma base de imagens, e as redes decoraram o treino inteiro. Com os rótulos certos, as mesmas redes generalizavam,
      até sem dropout e sem weight decay. A arquitetura e o próprio otimizador também regularizam.
    </li>
    <li>
      <strong>Regularizar pela arquitetura.</strong> As <a href="#/deep-learning/cnn/teoria">redes convolucionais</a> usam os
      mesmos pesos em todos os pontos da imagem, e assim têm muito menos liberdade para decorar.
    </li>
    <li>
      <strong>Suavização de rótulos</strong> (<em>label smoothing</em>). Treinar com alvos 0,95 e 0,05, em vez de 1 e 0, tira
      da rede o prêmio pela certeza absoluta.
    </li>
    <li>
      <strong>Dropout ligado de propósito.</strong> Prever várias vezes com máscaras diferentes e olhar o quanto as respostas
      variam dá uma medida aproximada de incerteza. É o <em>Monte Carlo dropout</em>, de Gal e Ghahramani (2016).
    </li>
    <li>
      <strong>Parar cedo é parente do L2.</strong> Num modelo linear que parte de pesos zero, poucos passos têm quase o efeito
      de um λ grande. A conta está na seção 7.8 de <em>Deep Learning</em>, na lista de leituras.
    </li>
  </ul>
`;
