/*
 * Builds the five Python exercises of this topic, each with a statement, starter code, a hint, a
 * solution and the cases it runs on. Four of them read text from standard input. For these, one
 * sample object supplies both the example rendered in the statement and the first case, so the two
 * cannot drift apart. The fourth exercise works on a table instead: its shared setup defines a
 * generator function, and each case calls it with another seed to create df. Statement, starter
 * code, hint and solution describe the same output format, so a change to one has to be carried
 * into the others.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/** Um gerente mandou o cupom a quem já comprava muito. O cupom soma R$ 15 ao gasto de quem o recebe. */
const CAMPANHA = py`
  import numpy as np
  import pandas as pd

  def _campanha(seed, n=3000):
      r = np.random.default_rng(seed)
      compras_antes = r.poisson(3, n)
      cupom = (r.uniform(size=n) < 1 / (1 + np.exp(2.0 - 0.6 * compras_antes))).astype(int)
      gasto = (50 + 25 * compras_antes + 15 * cupom + r.normal(0, 30, n)).round(2)
      return pd.DataFrame({'compras_antes': compras_antes, 'cupom': cupom, 'gasto': gasto})
`;

/**
 * Each line holds a name, recovered and treated, then recovered and controls. Small stones give
 * 81/87 − 234/270 = +0.064 and large ones 192/263 − 55/80 = +0.043, yet the pooled counts give
 * 273/350 − 289/350 = −0.046, the reversal the exercise is about. The adjusted line weights the
 * groups by size, 357/700 = 0.51 and 343/700 = 0.49, which yields +0.054. Differences come from
 * unrounded rates: subtracting the printed 0.730 and 0.688 would suggest 0.042, not the expected
 * 0.043. The final newline belongs to the output, since the solution ends each line with print.
 */
const pedrasNosRins = {
  stdin: 'pequenas 81 87 234 270\ngrandes 192 263 55 80\n',
  esperado:
    'pequenas: tratados 0.931 controles 0.867 diferenca +0.064\n' +
    'grandes: tratados 0.730 controles 0.688 diferenca +0.043\n' +
    'todos: tratados 0.780 controles 0.826 diferenca -0.046\n' +
    'ajustada: +0.054\n',
};
/**
 * The four averages are before and after for the adopters, then before and after for the other
 * stores. The adopters grew 548 − 520 = 28, and the gap afterwards is 548 − 395 = 153. Taking away
 * the others' growth, 395 − 380 = 15, leaves 28 − 15 = 13. The three results differ clearly, so a
 * solution that prints one in place of another fails on this sample. All three carry a sign and
 * one decimal, because the solution formats them with +.1f. Swapping the middle two columns would
 * change every result.
 */
const layoutNovo = {
  stdin: '520 548 380 395\n',
  esperado: 'antes_depois +28.0 trat_ctrl +153.0 did +13.0\n',
};
/**
 * Columns are treated (1 or 0), propensity score and outcome. The treated weigh 1/0.8 = 1.25 and
 * 1/0.2 = 5, so their mean is (150 + 450)/6.25 = 96.00. The controls weigh 1/(1 − 0.8) = 5, 1/(1 −
 * 0.2) = 1.25 and 1/(1 − 0.5) = 2, so theirs is 797.5/8.25 = 96.67. The effect is the difference
 * of the unrounded means, −0.67. It is printed without a forced plus sign, unlike the differences
 * in the first two exercises. The largest weight is taken over both groups together.
 */
const cincoClientes = {
  stdin: '1 0.8 120\n1 0.2 90\n0 0.8 110\n0 0.2 70\n0 0.5 80\n',
  esperado: 'tratados 96.00 controles 96.67 efeito -0.67\nmaior peso 5.00\n',
};
/**
 * The first line names the treatment and the outcome; the others are arrows from cause to effect.
 * Each role appears once: engajamento points at both, cupom lies between them, vip receives an
 * arrow from each, and idade reaches only gasto, so it falls through to outro. Expected lines are
 * in alphabetical order, not input order, because the solution sorts the set of variables after
 * removing the treatment and the outcome. The words are written without accents, and the roles
 * must match the strings returned by papel character for character.
 */
const fidelidade = {
  stdin:
    'aderiu gasto\nengajamento aderiu\nengajamento gasto\naderiu cupom\ncupom gasto\naderiu vip\ngasto vip\nidade gasto\n',
  esperado:
    'cupom: mediador: nao controle para o efeito total\n' +
    'engajamento: confundidor: controle\n' +
    'idade: outro\n' +
    'vip: colisor: nao controle\n',
};

/**
 * Cases after the samples carry input only. In ic-01, the leves and graves case reverses again
 * (+0.050 and +0.150, but −0.169 pooled), while the three equal-sized groups make pooled and
 * adjusted agree at +0.053. In ic-03, a new case needs at least one client in each group, or the
 * mean divides by a zero weight sum; scores of 0.5 throughout reduce the effect to 11 − 6 = 5. In
 * ic-04, earlier purchases raise both coupon chance and spending, and the coupon must stay the
 * second column of X because the solution prints coeficientes[1].
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ic-01',
    titulo: 'Simpson à mão',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é um grupo de pacientes: o nome, quantos tratados se recuperaram, quantos foram tratados,
        quantos controles se recuperaram e quantos eram os controles. Imprima, com 3 casas decimais e as diferenças sempre
        com sinal:
      </p>
      <ol>
        <li>
          uma linha por grupo, na ordem da entrada, com a taxa de recuperação dos tratados, a dos controles e a diferença;
        </li>
        <li>a linha <code>todos</code>, com as mesmas contas depois de juntar os grupos;</li>
        <li>
          a linha <code>ajustada</code>: a média das diferenças dos grupos, cada uma com o peso do grupo, (tratados +
          controles) ÷ total de pacientes.
        </li>
      </ol>
      <p>O exemplo são as pedras nos rins do artigo, com A no lugar dos tratados e B no dos controles.</p>
      ${exemplo(pedrasNosRins)}
    `,
    setup: '',
    casos: [
      pedrasNosRins,
      { stdin: 'leves 114 120 432 480\ngraves 176 320 32 80\n' },
      { stdin: 'jovens 45 50 40 50\nadultos 30 50 25 50\nidosos 10 50 12 50\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      grupos = [linha.split() for linha in sys.stdin if linha.strip()]
      # Cada grupo é uma lista: [nome, recuperados, tratados, recuperados, controles]
    `,
    dica: 'Para a linha todos, some recuperados e totais de todos os grupos antes de dividir. Para a ajustada, acumule diferença × (t + c) ÷ total. O formato +.3f mostra o sinal.',
    solucao: py`
      import sys

      def comparar(nome, rt, t, rc, c):
          diferenca = rt / t - rc / c
          print(f'{nome}: tratados {rt / t:.3f} controles {rc / c:.3f} diferenca {diferenca:+.3f}')
          return diferenca

      linhas = [linha.split() for linha in sys.stdin if linha.strip()]
      grupos = [(nome, *map(int, contagens)) for nome, *contagens in linhas]
      total = sum(t + c for _, _, t, _, c in grupos)

      ajustada = 0
      for grupo in grupos:
          _, _, t, _, c = grupo
          ajustada += comparar(*grupo) * (t + c) / total

      _, *colunas = zip(*grupos)
      comparar('todos', *map(sum, colunas))
      print(f'ajustada: {ajustada:+.3f}')
    `,
  },
  {
    id: 'ic-02',
    titulo: 'Diferença em diferenças com quatro médias',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Algumas lojas adotaram um layout novo, e outras não. Cada linha da entrada traz quatro médias de vendas: antes e
        depois nas que adotaram, antes e depois nas outras. Para cada linha, imprima numa linha só, com 1 casa decimal e o
        sinal:
      </p>
      <ul>
        <li><code>antes_depois</code>: depois menos antes, nas que adotaram;</li>
        <li><code>trat_ctrl</code>: as que adotaram menos as outras, depois;</li>
        <li><code>did</code>: a diferença em diferenças.</li>
      </ul>
      <p>Pule as linhas em branco.</p>
      ${exemplo(layoutNovo)}
    `,
    setup: '',
    casos: [layoutNovo, { stdin: '10.5 12.0 9.0 11.0\n100 90 120 100\n70 85 70 85\n' }],
    tolerancia: null,
    template: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          a0, a1, b0, b1 = map(float, linha.split())
          # a: as que adotaram; b: as outras; 0: antes; 1: depois
    `,
    dica: 'did = (a1 − a0) − (b1 − b0). O formato +.1f mostra o sinal também dos positivos.',
    solucao: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          a0, a1, b0, b1 = map(float, linha.split())
          did = (a1 - a0) - (b1 - b0)
          print(f'antes_depois {a1 - a0:+.1f} trat_ctrl {a1 - b1:+.1f} did {did:+.1f}')
    `,
  },
  {
    id: 'ic-03',
    titulo: 'Pesos de propensão à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é um cliente: se foi tratado (1 ou 0), o escore de propensão ps e o resultado. Um tratado
        pesa 1 ÷ ps, e um controle, 1 ÷ (1 − ps). A média de cada grupo é a soma de peso × resultado dividida pela soma dos
        pesos do grupo. Imprima, com 2 casas decimais:
      </p>
      <ol>
        <li>as duas médias e o efeito, que é a dos tratados menos a dos controles;</li>
        <li>o maior peso entre todos os clientes.</li>
      </ol>
      <p>Pule as linhas em branco. O exemplo são os cinco clientes do artigo.</p>
      ${exemplo(cincoClientes)}
    `,
    setup: '',
    casos: [
      cincoClientes,
      { stdin: '1 0.9 200\n1 0.6 150\n1 0.3 120\n0 0.7 170\n0 0.4 110\n0 0.1 90\n' },
      { stdin: '1 0.5 10\n0 0.5 7\n1 0.5 12\n0 0.5 5\n' },
      { stdin: '1 0.25 60\n1 0.5 80\n0 0.9 75\n0 0.2 50\n' },
      { stdin: '1 0.1 60\n1 0.4 90\n0 0.5 40\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          tratado, ps, y = linha.split()
          tratado, ps, y = int(tratado), float(ps), float(y)
          # Calcule o peso e guarde as somas de cada grupo
    `,
    dica: 'Guarde quatro somas: a dos pesos e a de peso × resultado, para cada grupo. Para conferir: se todo escore é 0,5, o efeito é a diferença simples das médias.',
    solucao: py`
      import sys

      pesos = [0, 0]
      somas = [0, 0]
      maior = 0
      for linha in sys.stdin:
          if not linha.strip():
              continue
          tratado, ps, y = linha.split()
          tratado, ps, y = int(tratado), float(ps), float(y)
          peso = 1 / ps if tratado else 1 / (1 - ps)
          pesos[tratado] += peso
          somas[tratado] += peso * y
          maior = max(maior, peso)

      controles, tratados = [soma / peso for soma, peso in zip(somas, pesos)]
      print(f'tratados {tratados:.2f} controles {controles:.2f} efeito {tratados - controles:.2f}')
      print(f'maior peso {maior:.2f}')
    `,
  },
  {
    id: 'ic-04',
    titulo: 'O cupom que o gerente escolheu',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um gerente mandou um cupom de desconto aos clientes que, na opinião dele, iam responder
        melhor. Quase sempre eram os que já compravam muito. Agora ele quer saber quanto o cupom aumentou o gasto do mês. A
        tabela <code>df</code> traz <code>compras_antes</code> (as compras dos três meses anteriores), <code>cupom</code> (1
        para quem recebeu, 0 para quem não) e <code>gasto</code>.
      </p>
      <p>Imprima quatro linhas:</p>
      <ol>
        <li>a parte dos clientes que recebeu o cupom, em porcentagem com 1 casa decimal;</li>
        <li>a média de <code>compras_antes</code> com e sem cupom, com 2 casas;</li>
        <li>a comparação ingênua: o gasto médio com cupom menos o sem cupom, com 2 casas;</li>
        <li>
          a ajustada: o coeficiente de <code>cupom</code> na regressão de <code>gasto</code> com uma coluna de uns,
          <code>cupom</code> e <code>compras_antes</code>, por <code>np.linalg.lstsq</code>, com 2 casas.
        </li>
      </ol>
      ${codigo('receberam: xx.x%\ncompras antes: com cupom x.xx, sem x.xx\ningenua = xx.xx\najustada = xx.xx')}
      <p>
        Depois de resolver, pense: o que mais o gerente pode ter olhado, que não está na tabela? Se isso também aumenta o
        gasto, a sua estimativa ajustada ainda está errada.
      </p>
    `,
    setup: CAMPANHA,
    casos: [{ setup: 'df = _campanha(1)' }, { setup: 'df = _campanha(4)' }],
    tolerancia: null,
    template: py`
      import numpy as np

      print(df.head())  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Junte as três colunas com np.column_stack e resolva com np.linalg.lstsq(X, y, rcond=None)[0]. O efeito é o segundo coeficiente. O formato .1% já multiplica por 100.',
    solucao: py`
      import numpy as np

      com, sem = df[df['cupom'] == 1], df[df['cupom'] == 0]
      X = np.column_stack([np.ones(len(df)), df['cupom'], df['compras_antes']])
      coeficientes = np.linalg.lstsq(X, df['gasto'], rcond=None)[0]

      print(f"receberam: {df['cupom'].mean():.1%}")
      print(f"compras antes: com cupom {com['compras_antes'].mean():.2f}, sem {sem['compras_antes'].mean():.2f}")
      print(f"ingenua = {com['gasto'].mean() - sem['gasto'].mean():.2f}")
      print(f'ajustada = {coeficientes[1]:.2f}')
    `,
  },
  {
    id: 'ic-05',
    titulo: 'Controlar ou não controlar',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz o nome do tratamento e o do resultado. Cada uma das outras é uma seta do diagrama
        causal: <code>A B</code> quer dizer que A causa B. Diga o papel de cada uma das outras variáveis, em ordem
        alfabética. Olhe só as setas diretas e use a primeira regra que valer:
      </p>
      <ol>
        <li>ela causa o tratamento e o resultado: <code>confundidor: controle</code>;</li>
        <li>
          o tratamento a causa, e ela causa o resultado: <code>mediador: nao controle para o efeito total</code>;
        </li>
        <li>o tratamento e o resultado a causam: <code>colisor: nao controle</code>;</li>
        <li>nenhuma das anteriores: <code>outro</code>.</li>
      </ol>
      <p>
        Pode haver uma seta entre o tratamento e o resultado. Ela não muda nada. Pule as linhas em branco. O exemplo é o
        programa de fidelidade do artigo.
      </p>
      ${exemplo(fidelidade)}
    `,
    setup: '',
    casos: [
      fidelidade,
      {
        stdin:
          'remedio cura\ngravidade remedio\ngravidade cura\nremedio efeito_colateral\ncura alta\nremedio alta\nidade gravidade\n',
      },
      {
        stdin:
          'desconto churn\nvalor_cliente desconto\nvalor_cliente churn\ndesconto satisfacao\nsatisfacao churn\nregiao desconto\n',
      },
    ],
    tolerancia: null,
    template: py`
      import sys

      tratamento, resultado = input().split()
      setas = set()
      variaveis = set()
      for linha in sys.stdin:
          if not linha.strip():
              continue
          causa, efeito = linha.split()
          # Guarde a seta e as duas variáveis
    `,
    dica: 'Guarde cada seta como um par, (causa, efeito). Assim, "v causa o tratamento" é (v, tratamento) in setas, e cada regra junta duas perguntas dessas.',
    solucao: py`
      import sys

      tratamento, resultado = input().split()
      setas = set()
      variaveis = set()
      for linha in sys.stdin:
          if not linha.strip():
              continue
          causa, efeito = linha.split()
          setas.add((causa, efeito))
          variaveis |= {causa, efeito}

      def papel(v):
          if {(v, tratamento), (v, resultado)} <= setas:
              return 'confundidor: controle'
          if {(tratamento, v), (v, resultado)} <= setas:
              return 'mediador: nao controle para o efeito total'
          if {(tratamento, v), (resultado, v)} <= setas:
              return 'colisor: nao controle'
          return 'outro'

      for v in sorted(variaveis - {tratamento, resultado}):
          print(f'{v}: {papel(v)}')
    `,
  },
];
