/*
 * Assembles the theory page of the lesson as a single HTML string, from the idea of recurrence
 * through the formulas, measurements and worked example to a PyTorch program. Calling teoria reads
 * the results in medidas and repeticoes, turns them into text with the number formatters, and
 * places the figures and tables between the paragraphs. The program is a module-level string that
 * is only displayed, never run here. Much of the prose also carries literal numbers worked by
 * hand, so a change to the project's data or weights has to be matched in the sentences around
 * each inserted value.
 */
import { formatar, n4, numero, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/rnn-sequencias';
import { repeticoes } from './dados';
import {
  figuraBaselines,
  figuraDecaimento,
  figuraDesenrolada,
  figuraGanhos,
  figuraLstm,
  figuraVoltaNoTempo,
} from './figuras';
import { fator, vetor } from './numeros';

/**
 * Shown to the reader as text. Windows of 21 over 400 values give 400 − 21 + 1 = 380 rows; the cut
 * at 304 leaves 76 for testing, and the last training target, position 323, precedes the first
 * test target, 324. Slicing y with 20: keeps its shape (380, 1), matching the linear output; a
 * flat y would make the loss broadcast over every pair. Clipping must sit between backward and
 * step, since it rescales gradients that already exist and are about to be used. Discarding the
 * second result of the layer is what lets nn.GRU replace nn.LSTM, as their final states differ in
 * form.
 */
const NO_PYTORCH = py`
  # Só no seu computador ou num notebook hospedado. Conferido em dezembro de 2026.
  # pip install "torch>=2.5"
  import torch
  from torch import nn

  torch.manual_seed(0)
  serie = torch.sin(torch.arange(400) / 10) + 0.05 * torch.randn(400)

  janelas = serie.unfold(0, 21, 1)      # 20 valores e o 21º, que é o alvo
  X = janelas[:, :20, None]             # (380, 20, 1): lote, tempo, features
  y = janelas[:, 20:]                   # (380, 1)
  corte = int(0.8 * len(X))             # corte no tempo, sem embaralhar
  X_tr, y_tr, X_te, y_te = X[:corte], y[:corte], X[corte:], y[corte:]


  class Previsor(nn.Module):
      def __init__(self, celula=nn.LSTM, oculto=32):
          super().__init__()
          self.recorrente = celula(1, oculto, batch_first=True)
          self.saida = nn.Linear(oculto, 1)

      def forward(self, x):
          estados, _ = self.recorrente(x)       # (lote, 20, 32): um h por passo
          return self.saida(estados[:, -1])     # só o último vira previsão


  modelo = Previsor()
  print(sum(p.numel() for p in modelo.recorrente.parameters()))
  # 4480 = 4·(32·(32+1) + 2·32)

  otimizador = torch.optim.Adam(modelo.parameters(), lr=0.01)
  mse = nn.MSELoss()
  for epoca in range(150):
      otimizador.zero_grad()
      perda = mse(modelo(X_tr), y_tr)
      perda.backward()                  # o BPTT acontece aqui
      nn.utils.clip_grad_norm_(modelo.parameters(), max_norm=1.0)
      otimizador.step()

  with torch.no_grad():
      print(f'erro no teste: {mse(modelo(X_te), y_te).item():.4f}')

  # Para usar uma GRU, mude uma linha: modelo = Previsor(nn.GRU).
  # A parte recorrente passa a ter 3360 parâmetros.
`;

/**
 * Marks the highlighted cell in the two result tables, the regression's error and the RNN's
 * accuracy. The choice of row is made by hand where the table is written, not by comparing values,
 * so if new measurements changed the winner the call would have to move to another row. The
 * content is inserted as it comes, with no escaping; the callers pass it only numbers already
 * formatted by n4 or porcento.
 */
const negrito = (conteudo: string) => `<strong>${conteudo}</strong>`;

/**
 * Takes no arguments and keeps no state: each call evaluates the template from top to bottom and
 * returns a new string, calling the figure functions where they appear. Numbers pass through a
 * formatter chosen by their scale. n4 serves the errors and gates, vetor the states, and fator the
 * gains, which run from about 10⁻⁷ to the thousands. The comparison over twenty series uses numero
 * with 5 decimals, because the longer-trained RNN and the regression end up close. A value such as
 * 0.5²⁰ ≈ 9.5 × 10⁻⁷ would show as zero under four decimals.
 */
export function teoria(): string {
  // The prose relies on how these values relate. For 3 inputs and 4 neurons one block has 4×(4+3)
  // + 4 = 32 parameters, so rnn, gru and lstm should be 32, 96 and 128, and lstmNoPytorch 4×(28+8)
  // = 144 with two biases per block. In ganhos, rows 0, 2 and 3 are read as ρ = 0.5, 1 and 1.5. In
  // janela, 400 values in windows of 10 give 390 examples; the last of the 300 training windows
  // starts at 299 and has its target at 309, so the first test target is 310. caminhoDaCelula
  // stands for 0.99²⁰ ≈ 0.82.
  const { estados, lstm, parametros, ganhos, caminhoDaCelula, janela, previsao, ordem, semMascara } = medidas;
  // The names count steps from 1 while the array counts from 0, so h1 is estados[0]; the initial
  // zero state h(0) is not in the array. At least three states are needed, because a missing one
  // would be undefined and vetor would throw when it calls map on it. The worked example derives
  // the same values by hand: with z = (0.5; −0.2), h1 is tanh(z) ≈ (0.4621; −0.1974), and h3 comes
  // out near (−0.3730; 0.2313). h3 appears in four places, including the padding comparison, so
  // all of them stay equal to one another.
  const [h1, h2, h3] = estados;

  // Several literals restate inserted values and must move with them. In the LSTM table the labels
  // are typed in and the results come from lstm: the input gate's 0.25 is 0.5×0.5 + 1×1 − 1, and
  // the candidate's 1.50 is 0.5×1 + 1×1 + 0. Below it, 0.5848 is f × 0.8 with f ≈ 0.7311, and
  // adding 0.5089 must give the c printed beside it. Other examples stand alone: (30; 40) has norm
  // 50, so a limit of 1 divides it by 50 into (0.6; 0.8), and 5 sales with a window of 3 leave 5 −
  // 3 = 2 examples.
  return html`
    <h2>O que é</h2>
    <p>
      Um texto, as vendas de cada dia, um áudio, o trajeto de um GPS: são <strong>sequências</strong>, dados em que uma coisa
      vem depois da outra. A <strong>rede neural recorrente</strong> (RNN) foi feita para eles. O MLP da lição
      <a href="#/ml/redes-neurais/teoria">Redes neurais</a> recebe um vetor de tamanho fixo, e por isso tropeça em duas coisas:
    </p>
    <ul>
      <li>
        <strong>A ordem.</strong> "O filme é bom, não é chato" e "O filme é chato, não é bom" têm as mesmas palavras. Uma venda
        de 200 é ótima notícia depois de uma de 50 e péssima depois de uma de 500. Se você entrega ao MLP contagens e médias, a
        ordem se perde. Se reserva uma entrada para cada posição, o que ele aprende na posição 2 não vale para a 7.
      </li>
      <li>
        <strong>O comprimento.</strong> Uma avaliação tem 5 palavras, e a seguinte tem 80. Quantas entradas a rede deve ter?
      </li>
    </ul>
    <p>
      A RNN faz como você ao ler esta frase: pega um elemento por vez e guarda um resumo do que já viu. Esse resumo é um vetor,
      o <strong>estado oculto</strong> h. A conta que o atualiza usa <strong>os mesmos pesos em todos os passos</strong>. Para 5
      palavras, ela roda 5 vezes; para 80, roda 80. Nesta lição, "passo" é isso: uma posição da sequência.
    </p>
    <p>
      A RNN simples tem um defeito: esquece depressa. A <strong>LSTM</strong> e a <strong>GRU</strong> são versões com memória
      mais longa. Em texto, as três deram lugar ao Transformer, assunto da lição
      <a href="#/deep-learning/atencao-transformers/teoria">Atenção e Transformers</a>. Entender onde elas
      falham é o melhor caminho para entender por que ele existe.
    </p>

    <h2>Intuição</h2>
    <h3>Ler com memória</h3>
    <p>
      Imagine ler uma frase por uma fresta, uma palavra por vez, com um único post-it na mão. A cada palavra, você relê o
      post-it, apaga e escreve um resumo novo. No fim, alguém pergunta se a frase era um elogio, e você só tem o post-it para
      responder. Ele é o estado h. A regra para reescrevê-lo é a <strong>célula</strong> da RNN, e o treino ensina a ela o que
      vale a pena anotar.
    </p>
    <p>
      Desenhe uma cópia da célula para cada palavra, cada uma entregando o estado à seguinte. É a rede
      <strong>desenrolada</strong>. Uma frase de 80 palavras vira uma rede de 80 camadas, todas com os mesmos pesos.
    </p>
    <p>
      Ela se treina com o backpropagation de sempre, que aqui se chama <strong>backpropagation no tempo</strong> (BPTT,
      <em>backpropagation through time</em>). O erro sai do último passo e volta, um passo por vez, até o primeiro. Como o mesmo
      peso trabalhou em todos, o gradiente dele é a soma das contribuições de cada passo.
    </p>

    <h3>O problema da memória curta</h3>
    <p>
      "<strong>As chaves</strong> que eu deixei ontem na mesa da casa da minha avó <strong>sumiram</strong>." Para acertar o
      plural do verbo, a rede precisa lembrar do começo da frase. E, para aprender a lembrar, o erro cometido no fim tem que
      chegar até lá.
    </p>
    <p>
      A cada passo que volta, o gradiente é multiplicado por um fator. Esse fator depende de Wh, os pesos que levam um estado ao
      seguinte, e da derivada da tanh, que vale no máximo 1. Suponha que ele seja 0,5. Do passo 20 até o começo são 20
      multiplicações, e sobra 0,5²⁰ ≈ 0,00000095. É o <strong>gradiente que some</strong>: as últimas palavras mandam no treino,
      e as primeiras quase não contam.
    </p>
    ${figuraVoltaNoTempo()} ${figuraDecaimento()}
    <p>
      O <strong>gradiente que explode</strong> tem remédio simples, o <strong>corte do gradiente</strong> (<em>gradient
      clipping</em>). Se a norma passa de um limite, o gradiente inteiro é encolhido até ela ficar no limite. Com limite 1,
      (30; 40) vira (0,6; 0,8): a direção é a mesma. Para o que some, o truque inverso não funciona. A parcela dos passos
      distantes vem somada à dos próximos, e ampliar a soma não muda a proporção. É preciso mudar a arquitetura.
    </p>

    <h3>LSTM: portões que protegem a memória</h3>
    <p>
      A RNN simples reescreve o post-it inteiro a cada palavra. A LSTM (<em>long short-term memory</em>) acrescenta uma segunda
      memória, a <strong>célula de memória</strong> c, ou só "a célula c". Ela atravessa os passos como uma esteira: o que está
      em cima segue adiante quase intacto, a menos que alguém mexa.
    </p>
    <p>
      Quem mexe são três <strong>portões</strong>. Cada um é um vetor de números entre 0 e 1, saídos de uma sigmoide, a curva do
      laboratório desta lição. Multiplicar por 0 fecha a passagem; por 1, deixa passar tudo.
    </p>
    <ul>
      <li>
        <strong>Esquecimento, f:</strong> quanto da célula antiga fica. Apesar do nome, f = 1 quer dizer "lembre tudo".
      </li>
      <li>
        <strong>Entrada, i:</strong> quanto entra do <strong>candidato</strong> g, a informação nova. Ele sai de uma tanh e fica
        entre −1 e 1.
      </li>
      <li><strong>Saída, o:</strong> quanto da célula aparece no estado h.</li>
    </ul>
    <p>
      Os portões têm pesos próprios e são recalculados a cada passo. A rede pode aprender a abrir a entrada em "as chaves",
      fechá-la nas palavras do meio e abrir a saída na hora do verbo.
    </p>
    <p class="destaque">
      💡 A célula é atualizada por uma <strong>soma</strong>: c nova = f × c antiga + i × g. Pela esteira, o gradiente é
      multiplicado só por f. Com f = 0,99, depois de 20 passos sobra 0,99²⁰ ≈ ${fator(caminhoDaCelula)}, contra os 0,00000095 de
      antes.
    </p>

    <h3>GRU: a versão enxuta</h3>
    <p>
      A GRU (<em>gated recurrent unit</em>) simplifica a LSTM. Junta a célula e o estado num vetor só e fica com dois portões. O
      de <strong>atualização</strong>, z, faz o papel de f e de i: o que entra de novo é a fração que sai do antigo. O de
      <strong>reinício</strong>, r, diz quanto do estado anterior é consultado para montar o candidato.
    </p>
    <p>
      Ela tem 3/4 dos parâmetros da LSTM, faz menos contas por passo e costuma acertar tanto quanto ela. Não há uma vencedora:
      teste as duas na sua validação.
    </p>

    <h3>Por que os Transformers tomaram o lugar</h3>
    <ul>
      <li>
        <strong>Paralelismo.</strong> Numa rede recorrente, h₅ só existe depois de h₄, e a GPU fica esperando. No treino, o
        Transformer calcula todas as posições de uma vez.
      </li>
      <li>
        <strong>Dependências longas.</strong> Para ir do passo 1 ao 100, a informação atravessa 99 transformações. Com a atenção,
        a posição 100 olha direto para a 1.
      </li>
      <li>
        <strong>Escala.</strong> Treinar em paralelo permitiu usar muito mais texto e muito mais parâmetros. Daí vieram os modelos
        da lição <a href="#/ia-generativa/como-funciona-llm/teoria">Como um LLM funciona</a>.
      </li>
    </ul>
    <p>
      A recorrência guarda uma vantagem: o estado tem tamanho fixo, e o milionésimo passo custa o mesmo que o primeiro. Isso conta
      em dados que chegam sem parar (<em>streaming</em>), em aparelhos pequenos e em sequências muito longas. Os modelos de espaço
      de estados, como o Mamba, voltam à recorrência com um desenho que pode ser treinado em paralelo.
    </p>

    <h2>Fórmula</h2>
    <p>A <strong>RNN simples</strong> cabe numa linha. A segunda só entra quando se quer uma previsão naquele passo:</p>
    <div class="formula">h(t) = tanh(Wx·x(t) + Wh·h(t−1) + b)<br>ŷ(t) = Wy·h(t) + by</div>
    <ul>
      <li>x(t) é a entrada do passo t, um vetor de tamanho i.</li>
      <li>h(t) é o estado, de tamanho h. Ele começa em zeros: h(0) = 0.</li>
      <li>Wx tem formato (h, i), Wh tem formato (h, h) e b é o viés. São os mesmos em todos os passos.</li>
    </ul>
    <p>
      Aqui os vetores são colunas, e a matriz vem à esquerda. Por isso cada W é a transposta da que aparece em X·W + b, nas lições
      anteriores.
    </p>
    <p>
      Na <strong>LSTM</strong>, σ é a sigmoide, e ⊙ multiplica elemento a elemento. As linhas são, na ordem, o esquecimento, a
      entrada, o candidato, a saída, a célula e o estado:
    </p>
    <div class="formula">
      f(t) = σ(Wf·[h(t−1), x(t)] + bf)<br>i(t) = σ(Wi·[h(t−1), x(t)] + bi)<br>g(t) = tanh(Wg·[h(t−1), x(t)] + bg)<br>o(t) =
      σ(Wo·[h(t−1), x(t)] + bo)<br>c(t) = f(t) ⊙ c(t−1) + i(t) ⊙ g(t)<br>h(t) = o(t) ⊙ tanh(c(t))
    </div>
    <p>A <strong>GRU</strong>, sem os vieses para encurtar:</p>
    <div class="formula">
      z(t) = σ(Wz·[h(t−1), x(t)])<br>r(t) = σ(Wr·[h(t−1), x(t)])<br>candidato =<br>tanh(W·[r(t) ⊙ h(t−1), x(t)])<br>h(t) = (1 −
      z(t)) ⊙ h(t−1)<br>+ z(t) ⊙ candidato
    </div>
    <p>
      O PyTorch faz duas coisas de outro jeito: lá, z é a fração que fica, e r entra depois do produto da matriz por h(t−1), não
      antes.
    </p>
    <p>
      Os colchetes são a concatenação: [h(t−1), x(t)] é um vetor só, de tamanho h + i. Cada matriz tem então formato (h, h + i),
      como Wh e Wx lado a lado. Chame de <strong>bloco</strong> uma matriz dessas com o seu viés. Contar parâmetros é contar
      blocos:
    </p>
    <div class="formula">RNN: h×(h+i) + h<br>GRU: 3×(h×(h+i) + h)<br>LSTM: 4×(h×(h+i) + h)</div>
    <p>
      A RNN tem um bloco; a GRU, três (z, r e o candidato); a LSTM, quatro (f, i, g e o). Com entrada de tamanho 3 e estado de
      tamanho 4, um bloco tem 4×(4+3) + 4 = ${parametros.rnn} parâmetros. A RNN fica com ${parametros.rnn}, a GRU com
      ${parametros.gru} e a LSTM com ${parametros.lstm}, qualquer que seja o comprimento da sequência. O PyTorch guarda dois vieses
      por bloco, <code>b_ih</code> e <code>b_hh</code>, que na RNN e na LSTM apenas se somam. Lá, um bloco tem h×(h+i) + 2h, e a
      conta dá um pouco mais.
    </p>
    <p>Por fim, o <strong>gradiente no tempo</strong>. Pela regra da cadeia, do passo T ao passo k há um fator por passo:</p>
    <div class="formula">∂h(T)/∂h(k) = produto de ∂h(t)/∂h(t−1),<br>para t = k+1, …, T</div>
    <p>
      Na RNN simples, cada fator é a matriz diag(1 − h(t)²)·Wh: os pesos, com cada linha multiplicada pela derivada da tanh. Se
      todos valem 0,5 e T − k = 20, o produto é 0,5²⁰ ≈ 0,00000095.
    </p>

    <h2>A recorrência, medida</h2>
    <p>
      No projeto guiado, a célula da RNN, o passo da LSTM e o BPTT rodam em numpy. Ele confere o exemplo resolvido, que você
      encontra mais abaixo, e mede o que o texto afirmou até aqui.
    </p>

    <h3>As contas do texto, conferidas</h3>
    <p>
      Para a sequência (1; 0,5; −1), a célula do projeto devolve h(3) = ${vetor(h3)}, igual à conta feita à mão. O passo da LSTM,
      com os portões da tabela do exemplo, dá c = ${n4(lstm.c)} e h = ${n4(lstm.h)}. As contagens também batem:
      ${parametros.rnn}, ${parametros.gru} e ${parametros.lstm} para 3 entradas e 4 neurônios, e ${parametros.lstmNoPytorch} no
      <code>nn.LSTM(3, 4)</code> do PyTorch, com os seus dois vieses por bloco. Com 100 entradas e 128 neurônios, a LSTM tem
      ${formatar(parametros.lstmGrande, 0)} parâmetros, 4 vezes os ${formatar(parametros.rnnGrande, 0)} da RNN.
    </p>

    <h3>O gradiente que some, explode ou atravessa</h3>
    <p>
      Mexa um pouco no estado do passo 0. Quanto dessa mudança chega, no máximo, ao passo 20? Chame isso de ganho: é o tamanho de
      ∂h(20)/∂h(0), o mesmo fator que o gradiente encontra na volta. Medimos numa RNN de 16 neurônios em que Wh é ρ vezes uma
      matriz ortogonal. Uma matriz assim gira qualquer vetor e o estica exatamente ρ vezes.
    </p>
    ${figuraGanhos()}
    <p>
      Com entradas zero, o estado fica em zero, onde a derivada da tanh vale 1. O ganho é exatamente ρ²⁰: para ρ = 0,5, são os
      ${fator(ganhos[0].semEntrada)} da conta anterior. Parece que bastaria escolher ρ = 1. Mas entradas grandes, de desvio padrão
      2, empurram a tanh para as pontas, onde ela é quase plana: ela <strong>satura</strong>. Aí o ganho de ρ = 1 cai para
      ${fator(ganhos[2].saturada)}, e até o de ρ = 1,5 cai de ${fator(ganhos[3].semEntrada)} para ${fator(ganhos[3].saturada)}. Este
      último varia muito com o sorteio, mas continua pequeno: em outros 500, a mediana foi
      ${fator(repeticoes.ganhoSaturado.mediana)}, e o maior, ${fator(repeticoes.ganhoSaturado.maior)}.
    </p>
    <p>
      Acertar o tamanho de Wh, portanto, não salva a RNN simples: o mesmo ρ explode com umas entradas e some com outras. Na LSTM,
      a memória segue por uma soma, e o fator de cada passo da esteira é só o portão f.
      Não é uma garantia: com f = 0,5, o gradiente some do mesmo jeito. A diferença é que a rede pode
      aprender a manter f perto de 1 quando precisa lembrar.
    </p>

    <h3>Janelas e o corte no tempo</h3>
    <p>
      A série do projeto é uma senoide com ruído, de 400 valores. Cada <strong>janela</strong> de 10 valores seguidos é um exemplo,
      e o alvo é o valor seguinte. São ${janela.exemplos} exemplos: os 300 primeiros vão para o treino, e os 90 últimos, para o
      teste. Assim, todo alvo de treino (até a posição ${janela.ultimoAlvoDoTreino}, contando de 0) vem antes de todo alvo de teste
      (da ${janela.primeiroAlvoDoTeste} em diante).
    </p>
    <p>
      Sortear as janelas levaria o futuro para dentro do treino. Duas vizinhas têm 9 valores em comum, e o alvo de uma janela de
      teste apareceria dentro de várias janelas de treino.
    </p>

    <h3>A RNN contra as linhas de base</h3>
    <p>
      Uma linha de base, ou <strong>baseline</strong>, é o modelo simples que a rede precisa vencer. Usamos duas: a persistência,
      que repete o último valor, e uma regressão linear nos 10 valores da janela. O ruído tem desvio padrão 0,05, então até quem
      conhecesse a senoide exata teria, em média, um erro quadrático de 0,05².
    </p>
    ${figuraBaselines()}
    ${tabela(
      ['Previsão do próximo valor', 'Erro quadrático no teste'],
      [
        ['Persistência (repetir o último valor)', n4(previsao.persistencia)],
        ['RNN com 8 neurônios, 200 épocas', n4(previsao.rnn)],
        ['Regressão linear nos 10 valores da janela', negrito(n4(previsao.linear))],
        ['Piso do ruído (0,05²)', n4(previsao.piso)],
      ],
    )}
    <p>
      Não foi sorte: em vinte séries, com outros ruídos e outros pesos iniciais, a regressão ganhou em
      ${repeticoes.previsao.vitorias}. Parte da diferença é falta de treino. Com 1.000 épocas, o erro médio da RNN cai de
      ${numero(repeticoes.previsao.rnn, 5)} para ${numero(repeticoes.previsao.rnnLonga, 5)}, contra
      ${numero(repeticoes.previsao.linear, 5)} da regressão, que passa a ganhar só em ${repeticoes.previsao.vitoriasSobreALonga}. A
      rede trabalha muito para quase empatar com 11 coeficientes calculados de uma vez. É o conselho de "Quando usar", medido: teste
      um baseline antes de uma rede recorrente.
    </p>

    <h3>Quando só a ordem importa</h3>
    <p>
      Agora, sorteie 8 números e ponha-os em ordem crescente ou decrescente. A tarefa é dizer se a sequência sobe ou desce.
    </p>
    ${tabela(
      ['Sequências crescentes contra decrescentes, mesmos tipos de valores', 'Acurácia no teste'],
      [
        ['Classificador linear sobre média, desvio padrão, mínimo e máximo', porcento(ordem.resumo, 1)],
        ['RNN com 8 neurônios, lendo a sequência na ordem', negrito(porcento(ordem.rnn))],
      ],
    )}
    <p>
      A média, o desvio, o mínimo e o máximo não mudam quando a sequência é lida de trás para a frente. Quem só vê esses resumos
      está jogando uma moeda: em vinte repetições, a acurácia média foi de ${porcento(repeticoes.ordem.resumo, 1)}, contra
      ${porcento(repeticoes.ordem.rnn, 1)} da RNN. É o "bom, não é chato" da primeira seção, em números. Aqui, a feature "último
      menos primeiro" também resolveria. O mérito da RNN é achar a pista sem que ninguém a aponte.
    </p>

    <h3>Preenchimento e máscara</h3>
    <p>
      Num lote, todas as sequências precisam ter o mesmo comprimento. As curtas são completadas com zeros: é o
      <strong>preenchimento</strong> (<em>padding</em>). Parece inofensivo, mas a sequência (1; 0,5; −1) seguida de três zeros
      termina no estado ${vetor(semMascara)}, longe de ${vetor(h3)}. A entrada zero anula Wx·x, só que o estado continua passando
      por Wh, pelo viés e pela tanh.
    </p>
    <p>
      A <strong>máscara</strong> marca os passos de verdade com 1 e os de preenchimento com 0. Onde ela vale 0, o estado fica
      congelado, e o resultado é exatamente o da sequência sem preencher. No PyTorch, <code>pack_padded_sequence</code> tem esse
      efeito: o estado final que a camada devolve é o do último passo de verdade.
    </p>

    <h3>As sequências, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        [
          '1. A ordem muda a resposta?',
          'Use um modelo de sequência. Se não muda, bastam resumos e um modelo tabular.',
        ],
        [
          '2. Um baseline (último valor, regressão na janela, boosting) já resolve?',
          'Fique com ele. A rede só entra se ganhar dele no teste.',
        ],
        ['3. As dependências são longas, de dezenas de passos ou mais?', 'LSTM ou GRU, ou um Transformer.'],
        [
          '4. Os dados chegam sem parar, num aparelho pequeno?',
          'Uma rede recorrente: estado fixo e custo constante por passo.',
        ],
        [
          '5. As sequências têm comprimentos diferentes?',
          'Preencha e use uma máscara (<code>pack_padded_sequence</code>).',
        ],
        [
          '6. A perda vira <code>nan</code> ou dá saltos?',
          'Corte o gradiente e baixe a taxa de aprendizado.',
        ],
        ['7. É uma série temporal?', 'Separe treino e teste no tempo, nunca por sorteio.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Séries temporais pequenas e médias.</strong> Com poucos dados, uma LSTM ou GRU pequena é uma rede que cabe no
        problema e treina na CPU. Compare-a sempre com um baseline: média móvel, regressão nos valores anteriores ou gradient
        boosting nas janelas. Muitas vezes o baseline ganha.
      </li>
      <li>
        <strong>Streaming e aparelhos pequenos.</strong> Um relógio que acompanha os batimentos não precisa guardar o histórico, só
        o estado.
      </li>
      <li><strong>Textos longos e áudio em grande escala.</strong> Aqui, prefira um Transformer, se possível já treinado.</li>
      <li>
        <strong>Qual célula.</strong> Comece pela GRU ou pela LSTM. A RNN simples serve para estudar e para sequências muito curtas.
      </li>
    </ul>
    <p class="destaque">
      <strong>Armadilhas:</strong> (1) Padronize a série, com a média e o desvio do treino: vendas na casa das centenas saturam a
      tanh e as sigmoides. (2) Corte o gradiente, porque uma única explosão pode estragar os pesos. (3) Separe treino e teste no
      tempo. (4) Se preencher com zeros, avise a rede, com <code>pack_padded_sequence</code>. (5) Use
      <code>batch_first=True</code> para que a entrada seja (lote, tempo, features). Sem isso, o PyTorch lê o primeiro eixo como o
      tempo, e não dá erro nenhum.
    </p>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Lê sequências de qualquer comprimento, com poucos parâmetros.</li>
          <li>Tem memória de tamanho fixo e custo constante por passo, o que serve ao streaming.</li>
          <li>A LSTM e a GRU aprendem dependências bem mais longas que a RNN simples.</li>
          <li>Roda em CPU e em aparelhos pequenos.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Um passo espera o outro: sem paralelismo no tempo, o treino em muito texto é lento.</li>
          <li>Até a LSTM perde informação em sequências muito longas.</li>
          <li>O gradiente pode explodir e, na RNN simples, costuma sumir.</li>
          <li>Foi superada pelos Transformers em texto, imagem e áudio em grande escala.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <h3>Uma célula RNN lendo 3 passos</h3>
    <p>
      A sequência é x = (1; 0,5; −1). Cada entrada é um número (i = 1), e o estado tem dois (h = 2). As contas usam todas as casas
      decimais; o texto mostra quatro.
    </p>
    <div class="formula">
      Wx = (0,5; −0,3)<br>Wh = [[0,4; 0,2], [−0,1; 0,6]]<br>b = (0; 0,1) e h(0) = (0; 0)<br>z = Wx·x(t) + Wh·h(t−1) + b<br>h(t) =
      tanh(z)
    </div>
    <ol>
      <li>
        <strong>x = 1.</strong> Wx·1 = (0,5; −0,3). Ainda não há memória: Wh·h(0) = (0; 0). Com o viés, z = (0,5; −0,2), e
        <strong>h(1) = ${vetor(h1)}</strong>.
      </li>
      <li>
        <strong>x = 0,5.</strong> Wx·0,5 = (0,25; −0,15). Agora a memória entra. A primeira linha de Wh dá 0,4·0,4621 +
        0,2·(−0,1974) = 0,1454; com a segunda, Wh·h(1) = (0,1454; −0,1646). Então z = (0,3954; −0,2146), e
        <strong>h(2) = ${vetor(h2)}</strong>.
      </li>
      <li>
        <strong>x = −1.</strong> Wx·(−1) = (−0,5; 0,3) e Wh·h(2) = (0,1081; −0,1644). Então z = (−0,3919; 0,2356), e
        <strong>h(3) = ${vetor(h3)}</strong>.
      </li>
    </ol>
    <p>
      Os dois números de h(3) são o resumo da sequência. Uma camada linear, ŷ = Wy·h(3) + by, faria deles uma previsão. Repare que
      Wx, Wh e b foram os mesmos nos três passos.
    </p>
    ${figuraDesenrolada()}

    <h3>Um passo de LSTM com portões</h3>
    <p>
      Aqui o estado e a entrada têm um número só. Do passo anterior chegam h(t−1) = 0,5 e c(t−1) = 0,8, e a entrada é x = 1. Cada
      portão tem um peso para h, um peso para x e um viés. Juntos, eles dão z = 0,5 × peso de h + 1 × peso de x + viés, que passa
      pela ativação:
    </p>
    ${tabela(
      ['Portão', 'Peso de h', 'Peso de x', 'Viés', 'Valor'],
      [
        ['Esquecimento f', '1,0', '0,5', '0', `σ(1,00) = ${n4(lstm.f)}`],
        ['Entrada i', '0,5', '1,0', '−1', `σ(0,25) = ${n4(lstm.i)}`],
        ['Candidato g', '1,0', '1,0', '0', `tanh(1,50) = ${n4(lstm.g)}`],
        ['Saída o', '1,0', '0,5', '0', `σ(1,00) = ${n4(lstm.o)}`],
      ],
    )}
    <div class="formula">c(t) = f × c(t−1) + i × g<br>h(t) = o × tanh(c(t))</div>
    <ol>
      <li>
        <strong>O que fica do passado:</strong> f × c(t−1) = ${n4(lstm.f)} × 0,8 ≈ 0,5848. Passam ${porcento(lstm.f)} da
        memória.
      </li>
      <li><strong>O que entra de novo:</strong> i × g = ${n4(lstm.i)} × ${n4(lstm.g)} ≈ 0,5089.</li>
      <li>
        <strong>A célula nova:</strong> c = 0,5848 + 0,5089 = <strong>${n4(lstm.c)}</strong>. Ao contrário de h, ela pode passar
        de 1.
      </li>
      <li>
        <strong>A saída:</strong> tanh(${n4(lstm.c)}) = 0,7982, e h = ${n4(lstm.o)} × 0,7982 ≈
        <strong>${n4(lstm.h)}</strong>.
      </li>
    </ol>
    ${figuraLstm()}

    <h3>Janelas deslizantes: de uma série a exemplos de treino</h3>
    <p>
      Uma rede aprende com pares de entrada e alvo, e uma série é só uma fila de números. Para obter os pares, deslize uma janela
      sobre ela. Com as vendas (120, 135, 128, 150, 162) e uma janela de 3 dias:
    </p>
    <ol>
      <li>X = (120, 135, 128), com alvo 150;</li>
      <li>X = (135, 128, 150), com alvo 162.</li>
    </ol>
    <p>
      Uma série de N valores, com janela w, dá N − w exemplos. A RNN lê cada janela como uma sequência de w passos, com um número
      por passo. A janela que sobra, (128, 150, 162), ainda não tem alvo: é com ela que se prevê o dia de amanhã.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Em produção, <code>nn.LSTM</code> e <code>nn.GRU</code>, do PyTorch, fazem essas contas, e o BPTT é automático. Nem o PyTorch
      nem o TensorFlow rodam nos exercícios do curso, em que você faz as mesmas contas em numpy. O programa abaixo é para o seu
      computador ou para um notebook hospedado.
    </p>
    ${codigo(NO_PYTORCH)}
    <p>
      Com essa semente, o erro no teste é 0,0050, metade do da persistência nessas janelas. Com outras, costuma ficar perto de
      0,004.
    </p>
    <p class="destaque">
      🔧 Dentro de um <code>nn.RNN(1, 2)</code> estão as peças do exemplo resolvido: <code>weight_ih_l0</code> é Wx,
      <code>weight_hh_l0</code> é Wh, e a soma de <code>bias_ih_l0</code> com <code>bias_hh_l0</code> é b. Copie os pesos do exemplo
      para lá, e sai o mesmo ${vetor(h3)}. Nos exercícios, é você quem escreve esse laço, em numpy.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Pascanu, Mikolov e Bengio</strong>, em <em>On the difficulty of training Recurrent Neural Networks</em>, mostram em
        que condições o gradiente some ou explode e propõem o corte pela norma.
      </li>
      <li>
        <strong>Christopher Olah</strong>, em <em>Understanding LSTM Networks</em>, desenha a LSTM passo a passo, um portão por vez.
      </li>
      <li>
        <strong>Gu e Dao</strong>, no artigo do <em>Mamba</em>, apresentam um modelo de espaço de estados que guarda um estado, como
        uma RNN, e treina em paralelo, como um Transformer.
      </li>
    </ul>
  `;
}
