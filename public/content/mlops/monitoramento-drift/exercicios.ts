/*
 * Holds the six Python exercises of the drift topic as plain data: a statement in HTML, a starting
 * template, a hint, a model solution and several cases. In the cases, setup is Python source that
 * defines the variables by the exact names that the template and solucao read, so renaming one
 * means changing all of them. The cases carry no expected output, but each statement quotes what
 * the first case prints; a change to that case or to the print lines of solucao must be copied
 * there by hand. The small semana helper writes the setup of the last exercise's shorter cases,
 * fixing everything but four numbers.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/** Um caso do relatório da semana. */
const semana = ({ renda, dominio, proxy, pi }: Record<'renda' | 'dominio' | 'proxy' | 'pi', number>) => ({
  setup: py`
    ks = {'renda': ${renda}, 'idade': 0.02}
    limiar_ks, auc_dominio = 0.1, ${dominio}
    proxy_auc, proxy_base = ${proxy}, 0.70
    pi_estimada, pi_treino = ${pi}, 0.22
  `,
});

/**
 * Many cases sit on an edge. In mon-01, [5, 64] against [6, 65] reaches 0.5 at both 5 and 64, and
 * the strict > in solucao keeps 5. In mon-03, the last case brings S to exactly 3.5 with h = 3.5
 * and has a z of 3.0, so neither chart alarms. In mon-06, the first semana case turns on both
 * proxy (0.70 − 0.64 = 0.06) and proporcao (0.35 − 0.22 = 0.13), and retreinar wins because it is
 * tested first; the last has auc_dominio at 0.6, which does not pass 0.6, and ends in nada.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'mon-01',
    titulo: 'A distância KS à mão',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem duas listas de inteiros com os valores de uma coluna: <code>a</code>, da referência, e <code>b</code>, do lote
        de hoje. Elas podem ter tamanhos diferentes.
      </p>
      <ol>
        <li>
          Para cada valor v que aparece em <code>a</code> ou em <code>b</code>, em ordem crescente, calcule a fração de cada lista
          que é menor ou igual a v.
        </li>
        <li>Imprima a maior diferença absoluta entre as duas frações, com 3 casas decimais.</li>
        <li>Imprima o valor em que ela acontece. Se houver empate, o primeiro.</li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo('ks: 0.375\nem: 2')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          a = [1, 2, 2, 3, 4, 5, 6, 8]
          b = [3, 4, 5, 5, 6, 7, 8, 9]
        `,
      },
      {
        setup: py`
          a = [10, 20, 25, 40]
          b = [10, 20, 30]
        `,
      },
      {
        setup: py`
          a = [5, 64]
          b = [6, 65]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      for v in sorted(set(a) | set(b)):
          print(v)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'A fração de a em v é a contagem dos x <= v dividida por len(a). As frações sobem em degraus e só mudam nos valores observados: por isso basta olhar para eles.',
    solucao: py`
      def fracao(lista, v):
          return sum(x <= v for x in lista) / len(lista)

      maior, onde = -1, None
      for v in sorted(set(a) | set(b)):
          diferenca = abs(fracao(a, v) - fracao(b, v))
          if diferenca > maior:
              maior, onde = diferenca, v
      print(f'ks: {maior:.3f}')
      print(f'em: {onde}')
    `,
  },
  {
    id: 'mon-02',
    titulo: 'Quantos alarmes falsos',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>colunas</code>, <code>alfa</code> e <code>dias</code>. Durante esses dias, um painel testa todo dia esse
        número de colunas, cada uma ao nível <code>alfa</code>. Nada mudou nos dados, e os testes são independentes. Imprima:
      </p>
      <ol>
        <li>o número esperado de alarmes falsos por dia, com 2 casas decimais;</li>
        <li>a chance de um dia ter algum alarme, em porcentagem, com 1 casa;</li>
        <li>a mesma chance com a correção de Bonferroni, que testa cada coluna ao nível <code>alfa / colunas</code>;</li>
        <li>
          em quantos dias do período se espera algum alarme, sem a correção e com ela, arredondando com <code>round</code>.
        </li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo(
        'alarmes falsos por dia: 2.00\ndias com algum alarme: 87.1%\ncom Bonferroni: 4.9%\ndias com alarme no periodo: 26 sem correcao, 1 com',
      )}
    `,
    setup: '',
    casos: [
      { setup: 'colunas, alfa, dias = 40, 0.05, 30' },
      { setup: 'colunas, alfa, dias = 200, 0.01, 365' },
    ],
    tolerancia: null,
    template: py`
      print(colunas, alfa, dias)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'A chance de nenhum teste alarmar é 1 - alfa elevado ao número de testes. "Algum alarme" é o contrário disso.',
    solucao: py`
      sem_correcao = 1 - (1 - alfa) ** colunas
      com_correcao = 1 - (1 - alfa / colunas) ** colunas
      print(f'alarmes falsos por dia: {colunas * alfa:.2f}')
      print(f'dias com algum alarme: {sem_correcao:.1%}')
      print(f'com Bonferroni: {com_correcao:.1%}')
      print(f'dias com alarme no periodo: {round(dias * sem_correcao)} sem correcao, {round(dias * com_correcao)} com')
    `,
  },
  {
    id: 'mon-03',
    titulo: 'O CUSUM, dia a dia',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a lista <code>zs</code>, com o z do escore médio de cada dia, e os números <code>k</code> e <code>h</code>. A
        suspeita é de que o escore subiu, então basta a soma das subidas: S começa em 0 e, a cada dia, vira max(0, S + z − k).
      </p>
      <ol>
        <li>Para cada dia, contando de 1, imprima <code>dia &lt;i&gt;: &lt;S&gt;</code>, com 2 casas decimais.</li>
        <li>
          No primeiro dia em que S &gt; h, imprima a linha dele, depois <code>alarme no dia &lt;i&gt;</code>, e ignore os dias
          seguintes. Se isso nunca acontecer, imprima <code>sem alarme</code> depois do último dia.
        </li>
        <li>
          Por fim, imprima <code>shewhart: alarmaria</code> se algum dos dias impressos teve |z| &gt; 3, e
          <code>shewhart: quieto</code> se nenhum teve.
        </li>
      </ol>
      <p>O primeiro caso começa com <code>dia 1: 0.00</code> e termina assim:</p>
      ${codigo('dia 6: 4.50\nalarme no dia 6\nshewhart: quieto')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          zs = [0.2, 1.4, 0.9, 1.6, 1.3, 1.8, 3.2]
          k, h = 0.5, 4
        `,
      },
      {
        setup: py`
          zs = [-0.3, 0.6, -1.2, 0.4, 3.4, 0.1]
          k, h = 0.5, 5
        `,
      },
      {
        setup: py`
          zs = [-0.3, 0.6, -3.2, 0.4, 2.4, 0.1]
          k, h = 0.5, 5
        `,
      },
      {
        setup: py`
          zs = [1.5, 3.0, -3.0, 2.0]
          k, h = 0.5, 3.5
        `,
      },
    ],
    tolerancia: null,
    template: py`
      S = 0
      for dia, z in enumerate(zs, start=1):
          print(dia, z)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Guarde numa lista os z que já passaram pelo laço. Assim o item 3 olha só para os dias impressos.',
    solucao: py`
      S = 0
      vistos = []
      for dia, z in enumerate(zs, start=1):
          S = max(0, S + z - k)
          vistos.append(z)
          print(f'dia {dia}: {S:.2f}')
          if S > h:
              print(f'alarme no dia {dia}')
              break
      else:
          print('sem alarme')
      print('shewhart:', 'alarmaria' if any(abs(z) > 3 for z in vistos) else 'quieto')
    `,
  },
  {
    id: 'mon-04',
    titulo: 'Recalibrar pela proporção',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>p</code>, a lista das probabilidades de hoje, <code>pi_treino</code>, a proporção de positivos no treino,
        e <code>pi_novo</code>, a proporção atual, que veio de outra fonte. Use 3 casas decimais em tudo.
      </p>
      <ol>
        <li>
          Ajuste cada probabilidade: p′ = p·r1 ÷ (p·r1 + (1 − p)·r0), com r1 = pi_novo ÷ pi_treino e
          r0 = (1 − pi_novo) ÷ (1 − pi_treino). Imprima-as na ordem de <code>p</code>, separadas por vírgula e espaço.
        </li>
        <li>Imprima a média das probabilidades antes e depois do ajuste.</li>
        <li>
          Agora finja que não conhece <code>pi_novo</code> e estime-o pelo EM. Comece com π = <code>pi_treino</code> e repita,
          exatamente 500 vezes: ajuste o <code>p</code> original com π no lugar de <code>pi_novo</code> e troque π pela média dos
          valores ajustados. Imprima o π final. Com tão poucos clientes, ele pode ficar longe de <code>pi_novo</code>.
        </li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo('ajustadas: 0.123, 0.229, 0.400, 0.640, 0.862\nmedia antes: 0.290\nmedia depois: 0.451\nEM: 0.580')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          p = [0.05, 0.10, 0.20, 0.40, 0.70]
          pi_treino, pi_novo = 0.2, 0.4
        `,
      },
      {
        setup: py`
          p = [0.3, 0.3, 0.6, 0.9]
          pi_treino, pi_novo = 0.5, 0.25
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(p, pi_treino, pi_novo)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Escreva uma função ajustar(p, pi) e use-a duas vezes: no item 1, com pi_novo, e dentro do EM, com a estimativa do momento.',
    solucao: py`
      def ajustar(p, pi):
          r1, r0 = pi / pi_treino, (1 - pi) / (1 - pi_treino)
          return [x * r1 / (x * r1 + (1 - x) * r0) for x in p]

      def media(valores):
          return sum(valores) / len(valores)

      ajustadas = ajustar(p, pi_novo)
      print('ajustadas:', ', '.join(f'{x:.3f}' for x in ajustadas))
      print(f'media antes: {media(p):.3f}')
      print(f'media depois: {media(ajustadas):.3f}')

      pi = pi_treino
      for _ in range(500):
          pi = media(ajustar(p, pi))
      print(f'EM: {pi:.3f}')
    `,
  },
  {
    id: 'mon-05',
    titulo: 'O modelo piorou ou a população mudou?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> chegou uma amostra rotulada de um mês em que a AUC parece ter caído. O modelo errou a relação
        (o conceito mudou), ou a população só ficou mais difícil de ordenar? No segundo caso, as próprias probabilidades já
        previam a queda.
      </p>
      <p>
        Já existem as listas <code>y</code>, dos rótulos, e <code>p</code>, das probabilidades, e o número
        <code>auc_validacao</code>. Comparar o cliente i com o j vale 1 se p<sub>i</sub> &gt; p<sub>j</sub>, 0,5 no empate e 0 nos
        outros casos.
      </p>
      <ol>
        <li>
          Imprima a AUC real, com 3 casas decimais: a média dessa comparação em todos os pares de um positivo i com um negativo j.
        </li>
        <li>
          Imprima a AUC esperada, com 3 casas. Ela ignora <code>y</code>: é a média da mesma comparação em todos os pares
          ordenados de índices i ≠ j, ponderada por p<sub>i</sub>·(1 − p<sub>j</sub>).
        </li>
        <li>
          Uma AUC caiu se está mais de 0,03 abaixo de <code>auc_validacao</code>. Imprima <code>conceito: retreinar</code> se a
          real caiu e a esperada não, <code>populacao: investigar</code> se as duas caíram, e <code>estavel</code> se a real não
          caiu.
        </li>
      </ol>
      <p>As amostras são minúsculas, para você poder conferir à mão; uma decisão de verdade pede milhares. No primeiro caso, sai:</p>
      ${codigo('auc real: 0.714\nauc esperada: 0.836\nconceito: retreinar')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          y = [1, 0, 0, 1, 0, 0, 1, 0, 0, 0]
          p = [0.80, 0.70, 0.10, 0.20, 0.15, 0.30, 0.60, 0.65, 0.05, 0.25]
          auc_validacao = 0.80
        `,
      },
      {
        setup: py`
          y = [1, 0, 1, 0, 0, 1]
          p = [0.45, 0.40, 0.50, 0.35, 0.42, 0.38]
          auc_validacao = 0.85
        `,
      },
      {
        setup: py`
          y = [1, 0, 0, 1, 0, 0]
          p = [0.9, 0.1, 0.2, 0.7, 0.3, 0.1]
          auc_validacao = 0.85
        `,
      },
      {
        setup: py`
          y = [1, 0, 0, 1, 0, 0, 1, 0, 0, 0]
          p = [0.80, 0.70, 0.10, 0.20, 0.15, 0.30, 0.60, 0.65, 0.05, 0.25]
          auc_validacao = 0.73
        `,
      },
    ],
    tolerancia: null,
    template: py`
      positivos = [x for x, rotulo in zip(p, y) if rotulo == 1]
      negativos = [x for x, rotulo in zip(p, y) if rotulo == 0]
      print(positivos, negativos)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Uma função compara(a, b), que devolve 1, 0.5 ou 0, serve aos dois itens. Na AUC esperada, percorra todos os pares de índices diferentes sem olhar o rótulo, e divida pela soma dos pesos.',
    solucao: py`
      from itertools import permutations

      def compara(a, b):
          return 1 if a > b else 0.5 if a == b else 0

      positivos = [x for x, rotulo in zip(p, y) if rotulo == 1]
      negativos = [x for x, rotulo in zip(p, y) if rotulo == 0]
      real = sum(compara(a, b) for a in positivos for b in negativos) / (len(positivos) * len(negativos))

      pares = list(permutations(p, 2))
      esperada = sum(a * (1 - b) * compara(a, b) for a, b in pares) / sum(a * (1 - b) for a, b in pares)

      print(f'auc real: {real:.3f}')
      print(f'auc esperada: {esperada:.3f}')
      if auc_validacao - real <= 0.03:
          print('estavel')
      elif auc_validacao - esperada <= 0.03:
          print('conceito: retreinar')
      else:
          print('populacao: investigar')
    `,
  },
  {
    id: 'mon-06',
    titulo: 'O relatório da semana',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> toda segunda-feira, o painel do modelo de crédito escreve um relatório e sugere uma ação. Quem
        lê tem um minuto.
      </p>
      <p>
        Já existem <code>ks</code> (um dicionário com a distância KS de cada coluna), <code>limiar_ks</code>,
        <code>auc_dominio</code>, <code>proxy_auc</code> (que é <code>None</code> se o proxy ainda não saiu),
        <code>proxy_base</code>, <code>pi_estimada</code> (a proporção do EM) e <code>pi_treino</code>. Imprima:
      </p>
      <ol>
        <li>
          <code>colunas acima do limiar:</code> e as colunas com KS maior que <code>limiar_ks</code>, em ordem alfabética e
          separadas por vírgula e espaço, ou <code>nenhuma</code>.
        </li>
        <li>
          <code>sinais:</code> e os sinais ligados, separados do mesmo jeito e na ordem abaixo, ou <code>nenhum</code>:
          <ul>
            <li><code>entradas</code>: <code>auc_dominio</code> passa de 0,6;</li>
            <li><code>proxy</code>: o proxy saiu, e a AUC dele está mais de 0,03 abaixo de <code>proxy_base</code>;</li>
            <li>
              <code>proporcao</code>: o sinal das entradas está desligado, e <code>pi_estimada</code> está a mais de 0,05 de
              <code>pi_treino</code>, para cima ou para baixo.
            </li>
          </ul>
        </li>
        <li>
          <code>acao:</code> e a primeira que couber: <code>retreinar</code>, com o sinal do proxy; <code>recalibrar</code>, com o
          da proporção; <code>investigar</code>, com o das entradas ou com alguma coluna acima do limiar; senão,
          <code>nada</code>.
        </li>
        <li>
          Só quando <code>proxy_auc</code> é <code>None</code>, a linha
          <code>aviso: sem rotulo, mudanca de conceito nao aparece</code>.
        </li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo('colunas acima do limiar: idade, renda\nsinais: entradas\nacao: investigar')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          ks = {'renda': 0.21, 'idade': 0.35, 'uso_limite': 0.02}
          limiar_ks, auc_dominio = 0.1, 0.83
          proxy_auc, proxy_base = 0.69, 0.70
          pi_estimada, pi_treino = 0.97, 0.22
        `,
      },
      {
        setup: py`
          ks = {'renda': 0.1, 'idade': 0.01}
          limiar_ks, auc_dominio = 0.1, 0.55
          proxy_auc, proxy_base = None, 0.70
          pi_estimada, pi_treino = 0.11, 0.22
        `,
      },
      {
        setup: py`
          ks = {'renda': 0.01, 'idade': 0.02}
          limiar_ks, auc_dominio = 0.1, 0.50
          proxy_auc, proxy_base = 0.64, 0.70
          pi_estimada, pi_treino = 0.23, 0.22
        `,
      },
      semana({ renda: 0.15, dominio: 0.5, proxy: 0.64, pi: 0.35 }),
      semana({ renda: 0.15, dominio: 0.5, proxy: 0.69, pi: 0.35 }),
      semana({ renda: 0.15, dominio: 0.5, proxy: 0.69, pi: 0.23 }),
      semana({ renda: 0.01, dominio: 0.7, proxy: 0.69, pi: 0.23 }),
      semana({ renda: 0.01, dominio: 0.6, proxy: 0.69, pi: 0.23 }),
    ],
    tolerancia: null,
    template: py`
      for coluna, distancia in ks.items():
          print(coluna, distancia)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Monte a lista dos nomes dos sinais ligados e use os mesmos testes para escolher a ação. A proporção depende das entradas: calcule as entradas primeiro.',
    solucao: py`
      acima = sorted(coluna for coluna, distancia in ks.items() if distancia > limiar_ks)
      entradas = auc_dominio > 0.6
      proxy = proxy_auc is not None and proxy_base - proxy_auc > 0.03
      proporcao = not entradas and abs(pi_estimada - pi_treino) > 0.05
      sinais = {'entradas': entradas, 'proxy': proxy, 'proporcao': proporcao}

      if proxy:
          acao = 'retreinar'
      elif proporcao:
          acao = 'recalibrar'
      elif entradas or acima:
          acao = 'investigar'
      else:
          acao = 'nada'

      print('colunas acima do limiar:', ', '.join(acima) or 'nenhuma')
      print('sinais:', ', '.join(nome for nome, ligado in sinais.items() if ligado) or 'nenhum')
      print('acao:', acao)
      if proxy_auc is None:
          print('aviso: sem rotulo, mudanca de conceito nao aparece')
    `,
  },
];
