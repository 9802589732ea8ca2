/*
 * Defines the topic's six graded exercises, from two-way tables and Bayes to Naive Bayes, binomial
 * and Poisson sums, and Beta updating. Data reaches an answer in one of two ways: in 'variaveis'
 * mode a case's setup string assigns Python variables, while in 'stdin' mode the case supplies
 * input text to parse. Three sample cases are constants because the statement prints them through
 * exemplo and casos runs them too, so the example shown and the case tested cannot drift apart.
 * The 'variaveis' statements repeat their sample output by hand in codigo, so those copies must be
 * edited together with esperado.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Eight (previsto, real) pairs: two are 1 1, one is 1 0, one is 0 1 and four are 0 0. Precision is
 * 2/(2+1) and recall 2/(2+1), both 0.667, and the share of real frauds is 3/8 = 0.375. As FP
 * equals FN here, this sample cannot reveal swapped denominators. The second case of pb-03 can:
 * VP=1, FP=2, FN=0 gives 0.333 and 1.000. The last two cases reach 'indefinido', one with no
 * predicted 1 and the other with no real 1, while the opposite fraction is a true 0.000 and must
 * not be reported as undefined.
 */
const fraudes = {
  stdin: '1 1\n1 0\n0 0\n0 1\n1 1\n0 0\n0 0\n0 0\n',
  esperado:
    'VP=2 FP=1 FN=1 VN=4\nP(real 1 | previsto 1) = 0.667\nP(previsto 1 | real 1) = 0.667\nP(real 1) = 0.375\n',
};
/**
 * The first line asks for P(X ≤ 2) with n = 50 and p = 0.02: 0.3642 + 0.3716 + 0.1858 = 0.9216.
 * The limit is included, which is why the solution loops over range(c + 1). The second asks for
 * P(X > 8) with mean 4.2, a strict inequality, so the terms 0 to 8 are summed and taken from 1,
 * leaving 0.0279. Another case of pb-05 uses c = 0, where just the k = 0 term remains and 0.9 to
 * the 20th gives 0.1216; a loop that stopped before c would give 0 there.
 */
const loteEChamados = { stdin: '50 0.02 2\n4.2 8\n', esperado: '0.9216\n0.0279\n' };
/**
 * The prior Beta(2, 48) has mean 2/50 = 0.04 and counts like 50 earlier clicks. With 3 conversions
 * in 20 clicks the raw rate is 0.15, the posterior mean is (2 + 3) / (50 + 20) = 0.0714 and the
 * weight of the data is 20/70 = 0.2857. The three numbers agree: 0.2857 × 0.15 + 0.7143 × 0.04 =
 * 0.0714. Ads need at least one click, because the raw rate divides by n. The other case of pb-06
 * has fractional a and b, so these must be parsed as floats, and an ad with 0 conversions whose
 * posterior mean stays above zero.
 */
const anuncio = { stdin: '2 48\nx 3 20\n', esperado: 'x 0.1500 0.0714 0.2857\n' };

/**
 * Cases are chosen to separate near-miss answers. In pb-01, counts 50, 450, 56, 444 give 0.100
 * against 0.106 overall, so 'independentes'; comparing with the no-coupon rate, 0.112, would cross
 * the 0.01 margin. Counts 30, 170, 240, 560 give 0.15 against 0.27, so the difference needs abs.
 * In pb-04, a text of unknown words is scored by class shares alone: with 5 spam and 7 ok
 * messages, 5/12 = 0.417. Adding 1 to word counts keeps math.log away from zero. Exercises that
 * set tolerancia to 0.0001 print four-decimal results; the others use null.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'pb-01',
    titulo: 'Cupom e compra: dependentes ou não?',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma loja mandou um cupom a parte dos clientes e contou quem comprou. As quatro contagens já existem:
      </p>
      <table class="tabela compacta">
        <tr><td></td><th>comprou</th><th>não comprou</th></tr>
        <tr><td>com cupom</td><td><code>cupom_comprou</code></td><td><code>cupom_nao</code></td></tr>
        <tr><td>sem cupom</td><td><code>sem_comprou</code></td><td><code>sem_nao</code></td></tr>
      </table>
      <p>
        Imprima P(comprou), P(comprou | cupom) e P(comprou | sem cupom), com 3 casas decimais. Na última linha, escreva
        <code>independentes</code> se P(comprou | cupom) e P(comprou) diferem em menos de 0,01, e <code>dependentes</code>
        se não. Com 120, 280, 60 e 540, sai:
      </p>
      ${codigo('P(comprou) = 0.180\nP(comprou | cupom) = 0.300\nP(comprou | sem cupom) = 0.100\ndependentes')}
      <p>Por que a folga de 0,01? Em dados de verdade, duas frações quase nunca são iguais até a última casa.</p>
    `,
    setup: '',
    casos: [
      {
        setup: 'cupom_comprou, cupom_nao, sem_comprou, sem_nao = 120, 280, 60, 540',
        esperado:
          'P(comprou) = 0.180\nP(comprou | cupom) = 0.300\nP(comprou | sem cupom) = 0.100\ndependentes\n',
      },
      { setup: 'cupom_comprou, cupom_nao, sem_comprou, sem_nao = 50, 450, 51, 449' },
      { setup: 'cupom_comprou, cupom_nao, sem_comprou, sem_nao = 30, 170, 240, 560' },
      { setup: 'cupom_comprou, cupom_nao, sem_comprou, sem_nao = 50, 450, 56, 444' },
      { setup: 'cupom_comprou, cupom_nao, sem_comprou, sem_nao = 50, 450, 65, 435' },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(cupom_comprou, cupom_nao, sem_comprou, sem_nao)
    `,
    dica: 'O total é a soma das quatro contagens. A condicional olha só a linha do cupom: o total dela é cupom_comprou + cupom_nao.',
    solucao: py`
      total = cupom_comprou + cupom_nao + sem_comprou + sem_nao
      p_comprou = (cupom_comprou + sem_comprou) / total
      p_com = cupom_comprou / (cupom_comprou + cupom_nao)
      p_sem = sem_comprou / (sem_comprou + sem_nao)

      print(f'P(comprou) = {p_comprou:.3f}')
      print(f'P(comprou | cupom) = {p_com:.3f}')
      print(f'P(comprou | sem cupom) = {p_sem:.3f}')
      print('independentes' if abs(p_com - p_comprou) < 0.01 else 'dependentes')
    `,
  },
  {
    id: 'pb-02',
    titulo: 'Quanto vale um positivo?',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        De um exame se conhecem <code>prevalencia</code>, <code>sensibilidade</code> e <code>especificidade</code>, que já
        existem. Quanto vale cada resultado dele?
      </p>
      <div class="formula">
        P(positivo) =<br />
        sensibilidade × prevalência<br />
        + (1 − especificidade)<br />
        × (1 − prevalência)<br /><br />
        P(doente | positivo) =<br />
        sensibilidade × prevalência<br />
        ÷ P(positivo)
      </div>
      <p>
        Imprima os dois valores e também P(saudável | negativo), todos com 4 casas decimais. Com prevalência 0,01,
        sensibilidade 0,99 e especificidade 0,95, sai:
      </p>
      ${codigo('P(positivo) = 0.0594\nP(doente | positivo) = 0.1667\nP(saudavel | negativo) = 0.9999')}
      <p>O positivo deixa muita dúvida. O negativo, quase nenhuma.</p>
    `,
    setup: '',
    casos: [
      {
        setup: 'prevalencia, sensibilidade, especificidade = 0.01, 0.99, 0.95',
        esperado: 'P(positivo) = 0.0594\nP(doente | positivo) = 0.1667\nP(saudavel | negativo) = 0.9999\n',
      },
      { setup: 'prevalencia, sensibilidade, especificidade = 0.2, 0.9, 0.9' },
      { setup: 'prevalencia, sensibilidade, especificidade = 0.001, 0.95, 0.999' },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(prevalencia, sensibilidade, especificidade)
    `,
    dica: 'P(negativo) = 1 − P(positivo). E P(saudável | negativo) = especificidade × (1 − prevalência) ÷ P(negativo).',
    solucao: py`
      p_positivo = sensibilidade * prevalencia + (1 - especificidade) * (1 - prevalencia)
      p_negativo = 1 - p_positivo

      print(f'P(positivo) = {p_positivo:.4f}')
      print(f'P(doente | positivo) = {sensibilidade * prevalencia / p_positivo:.4f}')
      print(f'P(saudavel | negativo) = {especificidade * (1 - prevalencia) / p_negativo:.4f}')
    `,
  },
  {
    id: 'pb-03',
    titulo: 'Precisão e recall como probabilidades',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um classificador marca transações suspeitas de fraude. Cada linha da entrada é uma transação, com dois números: o
        <strong>previsto</strong> e o <strong>real</strong>. O 1 é fraude, e o 0, não. Pule as linhas em branco.
      </p>
      <p>Imprima quatro linhas, com as probabilidades em 3 casas decimais:</p>
      <ol>
        <li>
          as contagens: VP (previsto 1, real 1), FP (previsto 1, real 0), FN (previsto 0, real 1) e VN (previsto 0, real 0);
        </li>
        <li>P(real 1 | previsto 1), que é a precisão;</li>
        <li>P(previsto 1 | real 1), que é o recall;</li>
        <li>P(real 1), a fração de fraudes entre todas as transações.</li>
      </ol>
      ${exemplo(fraudes)}
      <p>Se o denominador de uma fração for 0, escreva <code>indefinido</code> no lugar do número.</p>
    `,
    setup: '',
    casos: [
      fraudes,
      { stdin: '1 0\n1 0\n1 1\n0 0\n0 0\n0 0\n0 0\n0 0\n0 0\n0 0\n' },
      { stdin: '0 0\n0 1\n0 0\n' },
      { stdin: '1 0\n0 0\n0 0\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      pares = [tuple(map(int, linha.split())) for linha in sys.stdin if linha.strip()]
      # Cada par é (previsto, real)
    `,
    dica: 'Conte cada caso com sum(...) sobre os pares, como sum(p == 1 and r == 0 for p, r in pares). A precisão divide pelos previstos 1, e o recall, pelos reais 1.',
    solucao: py`
      import sys

      pares = [tuple(map(int, linha.split())) for linha in sys.stdin if linha.strip()]
      vp = sum(p == 1 and r == 1 for p, r in pares)
      fp = sum(p == 1 and r == 0 for p, r in pares)
      fn = sum(p == 0 and r == 1 for p, r in pares)
      vn = sum(p == 0 and r == 0 for p, r in pares)

      def fracao(parte, todo):
          return f'{parte / todo:.3f}' if todo else 'indefinido'

      print(f'VP={vp} FP={fp} FN={fn} VN={vn}')
      print('P(real 1 | previsto 1) =', fracao(vp, vp + fp))
      print('P(previsto 1 | real 1) =', fracao(vp, vp + fn))
      print('P(real 1) =', fracao(vp + fn, len(pares)))
    `,
  },
  {
    id: 'pb-04',
    titulo: 'Um filtro de spam com Naive Bayes, na mão',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a caixa de entrada do suporte está cheia de spam. Você vai separar as mensagens com um
        Naive Bayes escrito do zero. A lista <code>treino</code> traz pares (texto, classe), em que a classe é
        <code>'spam'</code> ou <code>'ok'</code>. A lista <code>novas</code> traz os textos a classificar. O
        <code>math</code> já está importado. As palavras de um texto são <code>texto.lower().split()</code>.
      </p>
      <p><strong>Do treino</strong>, tire duas probabilidades para cada classe:</p>
      <div class="formula">
        P(classe) = mensagens da classe<br />
        ÷ mensagens do treino<br /><br />
        P(palavra | classe) =<br />
        (vezes na classe + 1)<br />
        ÷ (palavras da classe + V)
      </div>
      <p>
        Conte quantas vezes a palavra aparece na classe e quantas palavras a classe tem ao todo, com as repetidas. V é o
        número de palavras diferentes do treino inteiro. Somar 1 a cada contagem é a <em>suavização de Laplace</em>.
      </p>
      <p>
        <strong>Para cada mensagem nova</strong>, calcule a nota de cada classe: log P(classe) mais log P(palavra | classe)
        para cada palavra do texto, também as repetidas. Ignore as palavras que não estão no treino. Com as notas
        s (spam) e k (ok):
      </p>
      <div class="formula">
        P(spam | texto)<br />
        = e<sup>s</sup> ÷ (e<sup>s</sup> + e<sup>k</sup>)<br />
        = 1 ÷ (1 + e<sup>k − s</sup>)
      </div>
      <p>
        Imprima uma linha por mensagem, com a classe, P(spam | texto) em 3 casas e o texto. A classe só é
        <code>spam</code> se a probabilidade passar de 0,5:
      </p>
      ${codigo('spam (0.xxx): TEXTO\nok (0.xxx): TEXTO')}
      <p>
        Para pensar: por que somar logaritmos em vez de multiplicar as probabilidades? E o que aconteceria, sem o + 1, com
        uma palavra que só apareceu numa das classes?
      </p>
    `,
    setup: py`
      import math

      _TREINO = [
          ('ganhe dinheiro rapido clique aqui', 'spam'),
          ('oferta gratis so hoje clique', 'spam'),
          ('voce ganhou um premio gratis', 'spam'),
          ('dinheiro facil trabalhe em casa', 'spam'),
          ('promocao imperdivel clique no link', 'spam'),
          ('reuniao de equipe amanha as nove', 'ok'),
          ('segue o relatorio do mes', 'ok'),
          ('pode revisar o contrato hoje', 'ok'),
          ('o pedido foi entregue ontem', 'ok'),
          ('vamos marcar a reuniao do projeto', 'ok'),
          ('o cliente pediu o relatorio de vendas', 'ok'),
      ]
    `,
    casos: [
      {
        setup: py`
          treino = _TREINO
          novas = ['clique aqui e ganhe dinheiro', 'relatorio da reuniao de hoje', 'oferta para o cliente']
        `,
      },
      {
        setup: py`
          treino = _TREINO[:9]
          novas = ['premio gratis no link', 'o contrato foi entregue', 'trabalhe hoje']
        `,
      },
      {
        setup: py`
          treino = _TREINO + [('relatorio gratis de vendas', 'ok')]
          novas = ['gratis', 'palavra desconhecida', 'reuniao amanha clique']
        `,
      },
      // Sem palavra conhecida e com classes do mesmo tamanho, a probabilidade é 0,5: não passa do limite.
      {
        setup: py`
          treino = [
              ('Ganhe dinheiro FACIL', 'spam'),
              ('oferta gratis', 'spam'),
              ('Relatorio de vendas', 'ok'),
              ('reuniao HOJE as nove', 'ok'),
          ]
          novas = ['bom dia', 'GRATIS gratis hoje', 'relatorio facil de vendas']
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for texto, classe in treino:
          print(classe, texto.lower().split())
    `,
    dica: 'Monte um dicionário de contagens por classe, com Counter ou na mão, e um set com o vocabulário. Se nenhuma palavra da mensagem é conhecida, a nota é só log P(classe).',
    solucao: py`
      from collections import Counter

      contagens = {'spam': Counter(), 'ok': Counter()}
      for texto, classe in treino:
          contagens[classe].update(texto.lower().split())
      classes = [classe for _, classe in treino]
      vocabulario = set(contagens['spam']) | set(contagens['ok'])

      def nota(texto, classe):
          contagem = contagens[classe]
          total = sum(contagem.values()) + len(vocabulario)
          conhecidas = [p for p in texto.lower().split() if p in vocabulario]
          return (math.log(classes.count(classe) / len(classes))
                  + sum(math.log((contagem[p] + 1) / total) for p in conhecidas))

      for texto in novas:
          p_spam = 1 / (1 + math.exp(nota(texto, 'ok') - nota(texto, 'spam')))
          classe = 'spam' if p_spam > 0.5 else 'ok'
          print(f'{classe} ({p_spam:.3f}): {texto}')
    `,
  },
  {
    id: 'pb-05',
    titulo: 'Binomial e Poisson à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>Calcule duas probabilidades só com o <code>math</code>. A entrada tem duas linhas:</p>
      <ol>
        <li>n, p e c: imprima P(X ≤ c) numa binomial de n tentativas com probabilidade p;</li>
        <li>λ e c: imprima P(X &gt; c) numa Poisson de média λ.</li>
      </ol>
      <div class="formula">
        Binomial:<br />
        P(X = k) = C(n, k) p<sup>k</sup> (1 − p)<sup>n − k</sup><br /><br />
        Poisson:<br />
        P(X = k) = λ<sup>k</sup> e<sup>−λ</sup> ÷ k!
      </div>
      <p>Cada resposta sai numa linha, com 4 casas decimais.</p>
      ${exemplo(loteEChamados)}
      <p>
        São as contas do artigo: a chance de aceitar um lote com 2% de defeito e a de receber mais de 8 chamados numa hora.
      </p>
    `,
    setup: '',
    casos: [loteEChamados, { stdin: '20 0.1 0\n1.5 3\n' }, { stdin: '100 0.05 7\n10 15\n' }],
    tolerancia: 0.0001,
    template: py`
      import math

      n, p, c = input().split()
      n, p, c = int(n), float(p), int(c)
      lam, d = input().split()
      lam, d = float(lam), int(d)
      # Some as probabilidades de k = 0 até o limite
    `,
    dica: 'math.comb(n, k) é C(n, k), e math.factorial(k), k!. A Poisson vai até o infinito: use P(X > c) = 1 − P(X ≤ c).',
    solucao: py`
      import math

      n, p, c = input().split()
      n, p, c = int(n), float(p), int(c)
      lam, d = input().split()
      lam, d = float(lam), int(d)

      ate_c = sum(math.comb(n, k) * p ** k * (1 - p) ** (n - k) for k in range(c + 1))
      ate_d = sum(lam ** k * math.exp(-lam) / math.factorial(k) for k in range(d + 1))
      print(f'{ate_c:.4f}')
      print(f'{1 - ate_d:.4f}')
    `,
  },
  {
    id: 'pb-06',
    titulo: 'Atualizar uma Beta',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz a e b, os parâmetros da priori Beta(a, b). Cada linha seguinte é um anúncio: o
        nome, as conversões k e os cliques n. Pule as linhas em branco.
      </p>
      <p>Imprima uma linha por anúncio, com o nome e três números de 4 casas decimais, separados por espaços:</p>
      <ol>
        <li>a taxa bruta, k ÷ n;</li>
        <li>a média da posteriori, (a + k) ÷ (a + b + n);</li>
        <li>o peso dos dados nessa média, w = n ÷ (n + a + b).</li>
      </ol>
      ${exemplo(anuncio)}
      <p>Com 20 cliques, os dados pesam só 29%. O resto vem da priori, que puxa os 15% para 7%.</p>
    `,
    setup: '',
    casos: [anuncio, { stdin: '1.67 43.82\nA50 7 59\nA00 25 256\nnovo 0 5\n' }],
    tolerancia: 0.0001,
    template: py`
      import sys

      a, b = map(float, input().split())
      for linha in sys.stdin:
          if not linha.strip():
              continue
          nome, k, n = linha.split()
          print(nome, k, n)
    `,
    dica: 'Converta k e n em int antes das contas. A média da posteriori é a da Beta(a + k, b + n − k): (a + k) ÷ (a + b + n).',
    solucao: py`
      import sys

      a, b = map(float, input().split())
      for linha in sys.stdin:
          if not linha.strip():
              continue
          nome, k, n = linha.split()
          k, n = int(k), int(n)
          media = (a + k) / (a + b + n)
          print(f'{nome} {k / n:.4f} {media:.4f} {n / (n + a + b):.4f}')
    `,
  },
];
