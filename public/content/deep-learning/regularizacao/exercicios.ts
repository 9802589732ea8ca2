/*
 * Holds four Python exercises on regularization: inverted dropout by hand, one optimizer step with
 * weight decay, early stopping, and picking a configuration by validation loss. Each entry joins a
 * statement, a starter template, a hint, a full solution and a list of test cases. The first
 * exercise receives its data as Python variables created by the setup of each case, while the
 * other three read standard input. Sample data sits in constants above the array because it serves
 * twice, in the statement the student reads and in the cases, so the two cannot drift apart.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The statement prints both strings through codigo, and the object itself is the first test case,
 * so a changed activation or mask needs a recomputed esperado. With p = 0.5 the divisor is 0.5 and
 * each kept value doubles: 0.8 gives 1.6, 0.5 gives 1.0 and 2.0 gives 4.0, while the masked ones
 * give 0. The sum is 6.6, printed on the second line with the same four decimals.
 */
const seisNeuronios = {
  setup: py`
    h = np.array([0.8, 1.2, 0.5, 2.0, 1.0, 1.5])
    mask = np.array([1, 0, 1, 1, 0, 0])
    p = 0.5
  `,
  esperado: '1.6000 0.0000 1.0000 4.0000 0.0000 0.0000\n6.6000\n',
};

/**
 * The input order is lr, wd, w, g, so here 0.1, 0.01, 2.0 and 0.5. With L2 the gradient becomes
 * 0.5 + 0.01 × 2.0 = 0.52, and SGD gives 2.0 − 0.052 = 1.948. The first Adam step has a size of
 * about lr whatever the gradient, hence 1.9. AdamW takes the same step and then subtracts 0.1 ×
 * 0.01 × 2.0 = 0.002, hence 1.898. The 1e-8 in the divisor does not show at four decimals.
 */
const umPasso = { stdin: '0.1 0.01 2.0 0.5\n', esperado: '1.9480\n1.9000\n1.8980\n' };

/**
 * Patience is 3 and the best loss is 0.39, at epoch 5. Epochs 6, 7 and 8 bring 0.40, 0.42 and
 * 0.41, so the counter reaches 3 at epoch 8. The 0.41 beats the epoch before it but not the best
 * so far, so it does not reset the counter. The last two losses must have no effect on the answer.
 */
const dezEpocas = {
  stdin: '3\n0.90 0.62 0.48 0.41 0.39 0.40 0.42 0.41 0.44 0.47\n',
  esperado: 'parou=8\nmelhor=5\n',
};

/**
 * It has no esperado of its own: the statement spreads it and adds the output, while the case list
 * uses it as it stands. The lowest loss, 0.38, appears in b at epochs 2 and 3, and the strict
 * comparison keeps epoch 2, whose test score is 0.85. That is also the highest score in the
 * report, so this sample cannot tell the honest number from the optimistic one. The first case
 * does, with 0.88 against 0.89.
 */
const duasConfiguracoes = {
  stdin: '2\na: 0.5 0.4 0.45 | 0.80 0.84 0.83\nb: 0.6 0.38 0.38 | 0.78 0.85 0.84\n',
};

/**
 * Python text pasted into both the template and the solution of the last exercise, so a change
 * here reaches both. Each report line must have exactly one colon and one vertical bar, because
 * the results of split are unpacked into two names. The configs list keeps input order, which the
 * tie rule depends on. The loop body is indented, and that indentation has to survive the
 * interpolation for the Python to run.
 */
const LER_RELATORIO = py`
  K = int(input())
  configs = []
  for _ in range(K):
      nome, numeros = input().split(':')
      val, teste = numeros.split('|')
      configs.append((nome.strip(), [float(v) for v in val.split()], [float(t) for t in teste.split()]))
`;

/**
 * Output that prints decimals is compared with a tolerance of 0.0001, while early stopping prints
 * only whole epochs and uses null. The extra cases cover the edges. In dl4-02, a gradient of −0.4
 * with wd × w = 1.0 turns into 0.6, so the L2 Adam step changes direction and gives 1.5, while
 * AdamW gives 2.0. In dl4-03, one list never exhausts the patience and runs to epoch 6, and
 * another repeats 0.50 at epoch 4, which counts as no improvement and stops there.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dl4-01',
    titulo: 'Dropout invertido com máscara dada',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>h</code>, um array do numpy com as ativações de uma camada, <code>mask</code>, um array de zeros e
        uns (1 quer dizer que o neurônio fica), e <code>p</code>, a probabilidade de desligar um neurônio.
      </p>
      <p>
        Aplique o dropout invertido, como no treino: h × mask ÷ (1 − p). Imprima na primeira linha as saídas, separadas por um
        espaço, e na segunda a soma delas, tudo com 4 casas decimais.
      </p>
      <p><strong>Exemplo:</strong> com</p>
      ${codigo(seisNeuronios.setup)}
      <p>a saída é</p>
      ${codigo(seisNeuronios.esperado)}
    `,
    setup: 'import numpy as np',
    casos: [
      seisNeuronios,
      {
        setup: py`
          h = np.array([2.0, 1.0, 3.0, 0.5, 4.0])
          mask = np.array([1, 1, 0, 1, 1])
          p = 0.2
        `,
      },
      {
        setup: py`
          h = np.array([1.5, 0.5, 2.5, 1.0])
          mask = np.array([0, 1, 1, 0])
          p = 0.6
        `,
      },
    ],
    tolerancia: 0.0001,
    template: py`
      # h, mask e p já existem
      saida = h  # Aplique a máscara e a reescala

      print(' '.join(f'{v:.4f}' for v in saida))
      print(f'{saida.sum():.4f}')
    `,
    dica: 'Multiplique pela máscara e divida por (1 - p): o numpy faz a conta posição por posição. A soma é a do próprio array, saida.sum().',
    solucao: py`
      saida = h * mask / (1 - p)

      print(' '.join(f'{v:.4f}' for v in saida))
      print(f'{saida.sum():.4f}')
    `,
  },
  {
    id: 'dl4-02',
    titulo: 'Um passo com weight decay: L2 na perda × AdamW',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com quatro números, <code>lr wd w g</code>: a taxa de aprendizado, o λ, o peso atual e o
        gradiente da perda sem a penalidade. Calcule o peso depois de um passo, de três maneiras, sempre a partir do mesmo w:
      </p>
      <ol>
        <li><strong>SGD com L2 na perda.</strong> O gradiente vira g′ = g + wd × w, e o resultado é w − lr × g′.</li>
        <li>
          <strong>Adam com L2 na perda, primeiro passo.</strong> Nele, m̂ = g′ e √v̂ = |g′|. O passo é
          lr × g′ ÷ (|g′| + 10<sup>−8</sup>), e o resultado, w − passo.
        </li>
        <li>
          <strong>AdamW, primeiro passo.</strong> O passo do Adam usa só g: lr × g ÷ (|g| + 10<sup>−8</sup>). O decaimento vem
          à parte, com o w original: o resultado é w − passo − lr × wd × w.
        </li>
      </ol>
      <p>Imprima os três resultados nessa ordem, um por linha, com 4 casas decimais.</p>
      ${exemplo(umPasso)}
    `,
    setup: '',
    casos: [
      umPasso,
      { stdin: '0.01 0.1 -1.5 0.2\n' },
      { stdin: '0.05 0.02 3.0 -0.4\n' },
      { stdin: '0.5 0.5 2.0 -0.4\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      lr, wd, w, g = map(float, input().split())

      # 1. SGD com L2 na perda
      # 2. Adam com L2 na perda
      # 3. AdamW
    `,
    dica: 'Com g2 = g + wd * w, o SGD dá w - lr * g2, e o Adam, w - lr * g2 / (abs(g2) + 1e-8). O AdamW usa g no lugar de g2 e ainda subtrai lr * wd * w.',
    solucao: py`
      lr, wd, w, g = map(float, input().split())

      def passo_do_adam(gradiente):
          return lr * gradiente / (abs(gradiente) + 1e-8)

      com_l2 = g + wd * w
      print(f'{w - lr * com_l2:.4f}')
      print(f'{w - passo_do_adam(com_l2):.4f}')
      print(f'{w - passo_do_adam(g) - lr * wd * w:.4f}')
    `,
  },
  {
    id: 'dl4-03',
    titulo: 'Early stopping: onde para e qual a melhor época',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha traz a paciência P, um inteiro. A segunda traz a perda de validação de cada época, separadas por
        espaço, a começar pela época 1. Aplique a parada antecipada:
      </p>
      <ul>
        <li>
          uma época melhora quando a sua perda é <strong>estritamente menor</strong> que a melhor até ali. A época 1 começa
          como a melhor;
        </li>
        <li>uma época sem melhora soma 1 a um contador, e uma melhora o zera;</li>
        <li>o treino para na época em que o contador chega a P. Se isso não acontecer, vai até a última.</li>
      </ul>
      <p>
        Imprima <code>parou=E</code>, com a época em que o treino parou, e, na outra linha, <code>melhor=B</code>, com a época
        da menor perda vista até a parada.
      </p>
      ${exemplo(dezEpocas)}
    `,
    setup: '',
    casos: [
      dezEpocas,
      { stdin: '2\n0.80 0.85 0.50 0.55 0.44 0.43\n' },
      { stdin: '2\n0.70 0.50 0.60 0.50 0.40 0.45 0.41 0.39\n' },
    ],
    tolerancia: null,
    template: py`
      P = int(input())
      perdas = [float(v) for v in input().split()]

      # Percorra as épocas, contando as que passam sem melhora
    `,
    dica: 'Guarde a melhor perda, a época dela e o contador. Em cada época de enumerate(perdas, 1), se houver melhora estrita, atualize e zere o contador; se não, some 1 e saia do laço quando ele chegar a P.',
    solucao: py`
      P = int(input())
      perdas = [float(v) for v in input().split()]

      melhor, melhor_epoca, sem_melhora = float('inf'), 0, 0
      parou = len(perdas)
      for epoca, perda in enumerate(perdas, 1):
          if perda < melhor:
              melhor, melhor_epoca, sem_melhora = perda, epoca, 0
          else:
              sem_melhora += 1
              if sem_melhora == P:
                  parou = epoca
                  break

      print(f'parou={parou}')
      print(f'melhor={melhor_epoca}')
    `,
  },
  {
    id: 'dl4-04',
    titulo: 'Escolhendo a configuração e reportando a nota honesta',
    nivel: 'caso-real',
    modo: 'stdin',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma equipe de dados treinou um classificador de chamados de suporte com várias
        configurações: sem regularização, com dropout, com weight decay. O relatório traz a perda de validação e a acurácia de
        teste de cada época. A gerente quer um número só para o cliente, e a regra dela é clara: escolher pela validação e
        relatar o teste.
      </p>
      <p>
        A primeira linha traz K, o número de configurações. Cada uma das K seguintes tem a forma
        <code>nome: v1 v2 ... | t1 t2 ...</code>, com as perdas de validação e as acurácias de teste, a partir da época 1.
      </p>
      <p>
        Escolha o par (configuração, época) de menor perda de validação. No empate, vale o primeiro encontrado, na ordem das
        configurações e, dentro de cada uma, das épocas. Imprima cinco linhas, com a época como inteiro e os outros números
        com 4 casas decimais:
      </p>
      ${codigo('config=NOME\nepoca=E\nval_loss=X\nteste_honesto=A    (o teste do par escolhido)\nteste_otimista=B   (o maior teste do relatório)')}
      <p>
        O que está entre parênteses não se imprime. B é o máximo entre todas as épocas e configurações: o número que
        <em>não</em> se deve relatar.
      </p>
      ${exemplo({
        ...duasConfiguracoes,
        esperado: 'config=b\nepoca=2\nval_loss=0.3800\nteste_honesto=0.8500\nteste_otimista=0.8500\n',
      })}
    `,
    setup: '',
    casos: [
      {
        stdin: py`
          3
          sem_reg: 0.52 0.41 0.38 0.40 0.45 | 0.80 0.84 0.86 0.85 0.82
          dropout03_adamw: 0.55 0.44 0.37 0.34 0.33 0.35 | 0.79 0.83 0.86 0.88 0.88 0.87
          so_wd: 0.53 0.42 0.38 0.36 0.37 | 0.80 0.84 0.86 0.87 0.89
        `,
        esperado:
          'config=dropout03_adamw\nepoca=5\nval_loss=0.3300\nteste_honesto=0.8800\nteste_otimista=0.8900\n',
      },
      duasConfiguracoes,
      { stdin: '2\nrasa: 0.6 0.5 0.55 | 0.80 0.81 0.90\nfunda: 0.7 0.6 0.5 | 0.70 0.75 0.85\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      ${LER_RELATORIO}

      # Escolha pela perda de validação e relate o teste daquela época
    `,
    dica: 'Guarde a menor perda de validação, comparando com < para o empate ficar com a primeira. A nota honesta é teste[epoca - 1] daquela configuração. A otimista é o máximo de todos os valores de teste.',
    solucao: py`
      ${LER_RELATORIO}

      menor = float('inf')
      for nome, val, teste in configs:
          for epoca, perda in enumerate(val, 1):
              if perda < menor:
                  menor = perda
                  escolhida, melhor_epoca, honesto = nome, epoca, teste[epoca - 1]
      otimista = max(max(teste) for _, _, teste in configs)

      print(f'config={escolhida}')
      print(f'epoca={melhor_epoca}')
      print(f'val_loss={menor:.4f}')
      print(f'teste_honesto={honesto:.4f}')
      print(f'teste_otimista={otimista:.4f}')
    `,
  },
];
