/*
 * Holds five Python exercises as plain data, each pairing an HTML statement with a starter
 * template, a hint, a worked solution and a list of input cases. Input reaches the student's code
 * in one of two ways. With modo 'variaveis', the setup snippets define Python variables that the
 * code then reads. With modo 'stdin', a case carries a block of text to parse. In dn-04 the shared
 * setup defines _gerar and three of its cases call it, so that setup has to run before the case's
 * own. Two constants serve both as the example printed in a statement and as that exercise's first
 * case.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/** Tempos de resposta de uma API: uma semana normal e o dia de hoje, com alguns picos de lentidão. */
const LATENCIA = py`
  import numpy as np

  def _gerar(seed, n_hoje, picos):
      r = np.random.default_rng(seed)
      treino = list(r.normal(120, 15, 500).round(1))
      hoje = [{'id': f'req{i:03d}', 'tempo': round(float(r.normal(120, 15)), 1)} for i in range(n_hoje)]
      for i in r.choice(n_hoje, picos, replace=False):
          hoje[i]['tempo'] = round(float(r.uniform(175, 260)), 1)
      return treino, hoje
`;

/**
 * Shared by the dn-03 statement and its first case, so the printed example and the tested input
 * stay in step. The eight numbers sum to 40, giving a mean of 5. Their squared distances add up to
 * 32, and 32 ÷ 8 = 4 gives a population deviation of exactly 2. That is why the z-scores come out
 * round: (2 − 5) ÷ 2 = −1.5 and (9 − 5) ÷ 2 = 2. Dividing by n − 1 instead would give a deviation
 * near 2.138 and turn −1.500 into about −1.403, so this case exposes the wrong divisor.
 */
const oito = {
  stdin: '2 4 4 4 5 5 7 9\n',
  esperado: '-1.500 -0.500 -0.500 -0.500 0.000 0.000 1.000 2.000\nmedia=0.000 desvio=1.000\n',
};
/**
 * Used as the dn-05 example and as its first case. The mean comes from the full input, not from
 * the rounded median: exp(3.8067) is about 45.0017, and multiplying by exp(0.5), about 1.6487,
 * gives 74.195, printed as 74.20. Starting from exactly 45 would give 74.19. The last number,
 * 1.65, is exp(σ² ÷ 2) with σ = 1 and does not depend on μ. If these numbers change, the closing
 * sentence of the statement, which quotes 45 minutes and 74, has to change too.
 */
const reparos = { stdin: '3.8067 1\n', esperado: '45.00 74.20 1.65\n' };

/**
 * Cases without esperado carry input alone, so solucao is what defines their result here; keep it
 * in step with the statement. Several cases sit on boundaries. In dn-01, mean 100 and deviation 10
 * make 130 exactly z = 3, still raro, while 131 gives 3.10, an outlier. In the last dn-04 case,
 * 130 gives z = 3 and no alert, 60 gives −4 and no alert, and the two 140s tie at 4. Sorting the
 * (z, id) pairs in reverse yields req003, req004, req001. The zero-padded ids make text order
 * match numeric order.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dn-01',
    titulo: 'Comum, raro ou outlier?',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>media</code>, <code>desvio</code> e a lista <code>valores</code>. Para cada valor, na ordem
        da lista, calcule z = (valor − média) ÷ desvio e classifique:
      </p>
      <ul>
        <li><code>comum</code>, se |z| ≤ 2;</li>
        <li><code>raro</code>, se 2 &lt; |z| ≤ 3;</li>
        <li><code>outlier</code>, se |z| &gt; 3.</li>
      </ul>
      <p>Imprima uma linha por valor, com o valor como está na lista e o z em 2 casas decimais, neste formato:</p>
      ${codigo('VALOR: z = Z -> CLASSE')}
      <p>Numa cidade de média 170 cm e desvio 7,5 cm, a linha de quem tem 185 cm é:</p>
      ${codigo('185: z = 2.00 -> comum')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          media, desvio = 170, 7.5
          valores = [185, 160, 170, 195, 150]
        `,
        esperado: [
          '185: z = 2.00 -> comum',
          '160: z = -1.33 -> comum',
          '170: z = 0.00 -> comum',
          '195: z = 3.33 -> outlier',
          '150: z = -2.67 -> raro\n',
        ].join('\n'),
      },
      {
        setup: py`
          media, desvio = 120, 15
          valores = [118, 168, 80, 140.5]
        `,
      },
      {
        setup: py`
          media, desvio = 5000, 1500
          valores = [6500, 9800, 200, 5000]
        `,
      },
      {
        setup: py`
          media, desvio = 100, 10
          valores = [130, 131, 80, 70, 69]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for v in valores:
          # Calcule o z e escolha a classe
          print(v)
    `,
    dica: 'Compare abs(z) com 2 e depois com 3. Para 2 casas, f"{z:.2f}".',
    solucao: py`
      for v in valores:
          z = (v - media) / desvio
          if abs(z) <= 2:
              classe = 'comum'
          elif abs(z) <= 3:
              classe = 'raro'
          else:
              classe = 'outlier'
          print(f'{v}: z = {z:.2f} -> {classe}')
    `,
  },
  {
    id: 'dn-02',
    titulo: 'A probabilidade entre dois valores',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma variável segue a normal de média <code>media</code> e desvio <code>desvio</code>. Que fração dos valores
        cai entre <code>a</code> e <code>b</code>? As quatro variáveis já existem, e <code>a</code> é menor que
        <code>b</code>. Transforme os dois limites em z e use a área à esquerda de cada um:
      </p>
      <div class="formula">Φ(z) = 0,5 × (1 + erf(z ÷ √2))<br />P(a ≤ X ≤ b) = Φ(z_b) − Φ(z_a)</div>
      <p>
        Imprima, com 4 casas decimais, a probabilidade entre a e b, a de passar de b e a de ficar abaixo de a. Com
        média 170, desvio 7,5, a = 170 e b = 185, sai:
      </p>
      ${codigo('entre a e b: 0.4772\nacima de b: 0.0228\nabaixo de a: 0.5000')}
      <p>As três partes cobrem todos os valores possíveis. Por isso somam 1.</p>
    `,
    setup: 'import math',
    casos: [
      {
        setup: 'media, desvio, a, b = 170, 7.5, 170, 185',
        esperado: 'entre a e b: 0.4772\nacima de b: 0.0228\nabaixo de a: 0.5000\n',
      },
      { setup: 'media, desvio, a, b = 100, 15, 85, 130' },
      { setup: 'media, desvio, a, b = 0, 1, -1.96, 1.96' },
    ],
    tolerancia: null,
    template: py`
      def phi(z):
          # A área à esquerda de z
          pass

      print(media, desvio, a, b)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'phi sai de math.erf(z / math.sqrt(2)). Os dois limites viram z com a mesma conta: (limite - media) / desvio.',
    solucao: py`
      def phi(z):
          return 0.5 * (1 + math.erf(z / math.sqrt(2)))

      z_a = (a - media) / desvio
      z_b = (b - media) / desvio
      print(f'entre a e b: {phi(z_b) - phi(z_a):.4f}')
      print(f'acima de b: {1 - phi(z_b):.4f}')
      print(f'abaixo de a: {phi(z_a):.4f}')
    `,
  },
  {
    id: 'dn-03',
    titulo: 'Padronizar uma coluna na mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Faça o trabalho do <code>StandardScaler</code>, sem numpy. A entrada é uma linha de números separados por
        espaços. Imprima duas linhas, tudo com 3 casas decimais:
      </p>
      <ol>
        <li>o z-score de cada número, separados por um espaço. Use o desvio populacional, que divide por n;</li>
        <li>
          a média e o desvio populacional <strong>dos próprios z-scores</strong>. É a prova da conta: têm que dar 0
          e 1.
        </li>
      </ol>
      ${exemplo(oito)}
      <p>
        O computador arredonda no meio do caminho, e a média dos z pode sair como −0,0000000000000001. Se ela estiver
        a menos de 0,0005 de zero, imprima <code>0.000</code>, sem o sinal de menos.
      </p>
    `,
    setup: '',
    casos: [oito, { stdin: '5000 6500 3500 5000 9800\n' }, { stdin: '1.5 2.5 3.5 10\n' }],
    tolerancia: null,
    template: py`
      xs = [float(x) for x in input().split()]
      # Calcule a média, o desvio e os z-scores
    `,
    dica: 'Você precisa da média e do desvio duas vezes: dos números e dos z. Escreva uma função. Para a primeira linha, " ".join junta os textos já formatados.',
    solucao: py`
      def media_desvio(valores):
          n = len(valores)
          media = sum(valores) / n
          return media, (sum((v - media) ** 2 for v in valores) / n) ** 0.5

      xs = [float(x) for x in input().split()]
      media, desvio = media_desvio(xs)
      zs = [(x - media) / desvio for x in xs]
      print(' '.join(f'{z:.3f}' for z in zs))

      media_z, desvio_z = media_desvio(zs)
      if abs(media_z) < 0.0005:
          media_z = 0
      print(f'media={media_z:.3f} desvio={desvio_z:.3f}')
    `,
  },
  {
    id: 'dn-04',
    titulo: 'Alerta de lentidão na API',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a equipe de plataforma quer um alarme simples para requisições lentas. A lista
        <code>treino</code> traz 500 tempos de resposta, em ms, de uma semana normal. A lista <code>hoje</code> traz
        as requisições de hoje, cada uma um dicionário com <code>id</code> e <code>tempo</code>. O numpy já está
        importado como <code>np</code>.
      </p>
      <p>
        Calcule a média m e o desvio populacional d (<code>np.std</code>) <strong>só de <code>treino</code></strong>:
        as anomalias de hoje puxariam os dois. Uma requisição dispara o alerta quando z = (tempo − m) ÷ d passa de 3.
        Imprima:
      </p>
      <ol>
        <li>o limite m + 3d, com 1 casa decimal;</li>
        <li>
          uma linha por alerta, do maior z para o menor, com o z em 2 casas. Se dois z empatarem, o maior
          <code>id</code> vem antes;
        </li>
        <li>o número de alertas e o de requisições de hoje. Esta linha sai mesmo sem nenhum alerta.</li>
      </ol>
      ${codigo('limite: x.x ms\nalerta: ID (z = x.xx)\nN alertas em M requisicoes')}
      <p>
        Para pensar: num dia inteiro de lentidão, o que aconteceria se a média e o desvio viessem dos dados do próprio
        dia?
      </p>
    `,
    setup: LATENCIA,
    casos: [
      { setup: 'treino, hoje = _gerar(4, 300, 5)' },
      { setup: 'treino, hoje = _gerar(9, 200, 0)' },
      { setup: 'treino, hoje = _gerar(15, 400, 12)' },
      // A média é 100 e o desvio, 10: 130 está no limite.
      {
        setup: py`
          treino = [90.0, 110.0] * 250
          hoje = [{'id': f'req{i:03d}', 'tempo': t} for i, t in enumerate([130.0, 140.0, 60.0, 150.0, 140.0])]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(len(treino), len(hoje))
      print(hoje[:3])
    `,
    dica: 'Com m, d e o limite m + 3 * d prontos, monte uma lista de pares (z, id) dos alertas e ordene-a com reverse=True.',
    solucao: py`
      m = np.mean(treino)
      d = np.std(treino)
      print(f'limite: {m + 3 * d:.1f} ms')

      zs = [((r['tempo'] - m) / d, r['id']) for r in hoje]
      alertas = sorted([(z, id_) for z, id_ in zs if z > 3], reverse=True)
      for z, id_ in alertas:
          print(f'alerta: {id_} (z = {z:.2f})')
      print(f'{len(alertas)} alertas em {len(hoje)} requisicoes')
    `,
  },
  {
    id: 'dn-05',
    titulo: 'Média e mediana da log-normal',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        O logaritmo de uma variável segue a normal de média μ e desvio σ. Então a mediana da variável é e^μ, e a média
        é e^(μ + σ²/2).
      </p>
      <p>
        Cada linha da entrada traz o μ e o σ de uma variável. Para cada uma, imprima numa linha, com 2 casas decimais,
        a mediana, a média e a razão média ÷ mediana. Pule as linhas em branco.
      </p>
      ${exemplo(reparos)}
      <p>São os tempos de reparo do artigo: metade leva até 45 minutos, e a média passa de 74.</p>
    `,
    setup: '',
    casos: [reparos, { stdin: '0 0.5\n2 1.5\n5.3 0.2\n' }],
    tolerancia: 0.01,
    template: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          mu, sigma = map(float, linha.split())
          # Calcule a mediana, a média e a razão
    `,
    dica: 'math.exp resolve as duas. Repare que a razão depende só de σ.',
    solucao: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          mu, sigma = map(float, linha.split())
          mediana = math.exp(mu)
          media = math.exp(mu + sigma ** 2 / 2)
          print(f'{mediana:.2f} {media:.2f} {media / mediana:.2f}')
    `,
  },
];
