/*
 * Supplies the Python practice exercises on running a language model in production, from masking
 * personal data to measuring layered defences. Each entry pairs an HTML statement with test cases,
 * a starter template, a hint and a reference solution. In `variaveis` mode the Python in `setup`
 * assigns the names that the solution reads, so statement, setup and solution must keep the same
 * spelling; in `stdin` mode the case supplies the input text instead. Some cases spell out
 * `esperado`, and those lines must match the solution's prints character for character, including
 * decimals and unaccented words. Changing a rule therefore means changing the statement, hint,
 * solution and expected lines together.
 */
import type { Exercicio } from '../../../src/tipos';
import { html, linhas, py } from '../../texto';

export const exercicios: Exercicio[] = [
  {
    id: 'seg-01',
    titulo: 'Mascarar dados pessoais antes de enviar',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>textos</code> traz mensagens de clientes que vão para o provedor do modelo. Escreva
        <code>mascarar(texto)</code>, com o módulo <code>re</code>, para trocar cada dado pessoal por um marcador. Os
        tipos são três, e, quando mais de um serve no mesmo lugar, vale o primeiro:
      </p>
      <ol>
        <li>
          <code>EMAIL</code>: letras, dígitos, <code>_</code>, <code>.</code>, <code>+</code> ou <code>-</code>, a arroba e
          um domínio de duas partes ou mais, como <code>example.com</code> ou <code>example.com.br</code>. O ponto final
          da frase não faz parte dele.
        </li>
        <li>
          <code>CPF</code>: na forma <code>123.456.789-09</code> ou como exatamente 11 dígitos seguidos. Não confira os
          dígitos verificadores.
        </li>
        <li>
          <code>TELEFONE</code>: o DDD, 4 ou 5 dígitos, um hífen opcional e 4 dígitos. O DDD vem entre parênteses, com ou
          sem um espaço depois, ou sem parênteses e com o espaço: <code>(11) 91234-5678</code>,
          <code>11 91234-5678</code>.
        </li>
      </ol>
      <p>
        Os marcadores são <code>[EMAIL_1]</code>, <code>[CPF_1]</code>, <code>[TELEFONE_1]</code>, <code>[CPF_2]</code> e
        assim por diante. Em cada texto, cada tipo é numerado a partir de 1, na ordem em que aparece. Um valor repetido,
        escrito do mesmo jeito, recebe o mesmo marcador. O CPF com pontos e o sem pontos contam como dois valores.
      </p>
      <p>
        Imprima cada texto mascarado numa linha. No fim, imprima <code>total: N dados pessoais</code>, em que N soma os
        valores distintos de cada texto.
      </p>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          textos = ['CPF 123.456.789-09 e 12345678909, email ana@example.com, tel (11) 91234-5678, '
                    'pedido 482913, de novo ana@example.com']
        `,
        esperado: linhas(
          'CPF [CPF_1] e [CPF_2], email [EMAIL_1], tel [TELEFONE_1], pedido 482913, de novo [EMAIL_1]',
          'total: 4 dados pessoais',
        ),
      },
      {
        setup: py`
          textos = ['Ligue para 21 998765432 ou para (21)3456-7890',
                    'O pedido 730215, protocolo 2026120400017, ainda nao chegou',
                    'Escreva para joao.lima@example.org ou para contato@example.com.br.']
        `,
      },
      {
        setup: py`
          textos = ['Meu CPF e 11144477735, repito: 11144477735',
                    'Mande a nota para 11144477735+loja@example.net, por favor']
        `,
      },
      { setup: "textos = ['Meu CPF: 11144477735', 'O da minha mae: 12345678909']" },
    ],
    tolerancia: null,
    template: py`
      import re

      # só para ver os dados: apague antes de enviar
      for texto in textos:
          print(texto)
    `,
    dica: 'Junte os três tipos numa regex só, (?P<EMAIL>...)|(?P<CPF>...)|(?P<TELEFONE>...), e passe uma função a re.sub: nela, m.lastgroup é o tipo e m.group() é o valor.',
    solucao: py`
      import re

      DADO = re.compile(
          r'(?P<EMAIL>[\w.+-]+@[\w-]+(?:\.[\w-]+)+)'
          r'|(?P<CPF>\b\d{3}\.\d{3}\.\d{3}-\d{2}\b|\b\d{11}\b)'
          r'|(?P<TELEFONE>(?:\(\d{2}\)\s?|\b\d{2}\s)\d{4,5}-?\d{4}\b)')

      def mascarar(texto):
          vistos = {'EMAIL': {}, 'CPF': {}, 'TELEFONE': {}}

          def marcador(m):
              numeros = vistos[m.lastgroup]
              n = numeros.setdefault(m.group(), len(numeros) + 1)
              return f'[{m.lastgroup}_{n}]'

          mascarado = DADO.sub(marcador, texto)
          return mascarado, sum(len(numeros) for numeros in vistos.values())

      total = 0
      for texto in textos:
          mascarado, quantos = mascarar(texto)
          print(mascarado)
          total += quantos
      print(f'total: {total} dados pessoais')
    `,
  },
  {
    id: 'seg-02',
    titulo: 'Quanto o prompt caching economiza',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Cada requisição tem <code>tokens_prefixo</code> fixos, <code>tokens_variaveis</code> e <code>tokens_saida</code>.
        <code>preco_entrada</code> e <code>preco_saida</code> estão em dólares por milhão de tokens, e há
        <code>requisicoes_mes</code> requisições por mês.
      </p>
      <p>
        Com o cache, uma fração <code>taxa_acerto</code> das requisições lê o prefixo e paga por ele o preço de entrada
        vezes <code>fator_leitura</code>. As outras o gravam e pagam o preço de entrada vezes <code>fator_escrita</code>. A
        parte variável e a saída custam o de sempre. Imprima cinco linhas:
      </p>
      <ol>
        <li><code>sem cache: US$ X por mes</code>, com 2 casas decimais;</li>
        <li><code>com cache: US$ X por mes</code>, com 2 casas;</li>
        <li>
          <code>economia: X%</code>, em relação ao custo sem cache, com 1 casa. Ela é negativa se o cache sai mais caro;
        </li>
        <li>
          <code>equilibrio: X% de acerto</code>, com 1 casa: a taxa em que os custos empatam, (escrita − 1) ÷ (escrita −
          leitura);
        </li>
        <li>
          <code>vale a pena</code>, se a taxa de acerto é maior que a do equilíbrio, ou
          <code>nao vale a pena com essa taxa</code>.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          tokens_prefixo, tokens_variaveis, tokens_saida = 3000, 500, 300
          preco_entrada, preco_saida = 3, 15
          taxa_acerto, requisicoes_mes = 0.9, 100_000
          fator_escrita, fator_leitura = 1.25, 0.1
        `,
        esperado: linhas(
          'sem cache: US$ 1500.00 por mes',
          'com cache: US$ 793.50 por mes',
          'economia: 47.1%',
          'equilibrio: 21.7% de acerto',
          'vale a pena',
        ),
      },
      {
        setup: py`
          tokens_prefixo, tokens_variaveis, tokens_saida = 1200, 800, 400
          preco_entrada, preco_saida = 1, 5
          taxa_acerto, requisicoes_mes = 0.15, 50_000
          fator_escrita, fator_leitura = 1.25, 0.1
        `,
      },
      {
        setup: py`
          tokens_prefixo, tokens_variaveis, tokens_saida = 20_000, 300, 500
          preco_entrada, preco_saida = 5, 25
          taxa_acerto, requisicoes_mes = 0.6, 8000
          fator_escrita, fator_leitura = 2.0, 0.1
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # Calcule o custo do mês sem cache e com cache
      print(tokens_prefixo, tokens_variaveis, tokens_saida, taxa_acerto)  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Com o cache, o prefixo custa como tokens_prefixo * (taxa_acerto * fator_leitura + (1 - taxa_acerto) * fator_escrita) tokens; o resto da conta não muda.',
    solucao: py`
      def custo_do_mes(prefixo):
          entrada = (prefixo + tokens_variaveis) * preco_entrada
          return (entrada + tokens_saida * preco_saida) / 1e6 * requisicoes_mes

      fator_medio = taxa_acerto * fator_leitura + (1 - taxa_acerto) * fator_escrita
      sem = custo_do_mes(tokens_prefixo)
      com = custo_do_mes(tokens_prefixo * fator_medio)
      equilibrio = (fator_escrita - 1) / (fator_escrita - fator_leitura)

      print(f'sem cache: US$ {sem:.2f} por mes')
      print(f'com cache: US$ {com:.2f} por mes')
      print(f'economia: {1 - com / sem:.1%}')
      print(f'equilibrio: {equilibrio:.1%} de acerto')
      print('vale a pena' if taxa_acerto > equilibrio else 'nao vale a pena com essa taxa')
    `,
  },
  {
    id: 'seg-03',
    titulo: 'Retentativas com backoff e retry-after',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada é <code>base fator teto max_tentativas</code>: três números, que podem ser decimais, e
        um inteiro. Cada linha seguinte é a resposta da API a uma tentativa: o código HTTP e, às vezes, um espaço e
        <code>retry-after=N</code>, em segundos. Podem sobrar linhas.
      </p>
      <p>
        Para cada tentativa, imprima <code>tentativa K: CODIGO -&gt; </code>, com K a partir de 1, e complete a linha:
      </p>
      <ul>
        <li>Código 200: <code>ok</code>, e pare.</li>
        <li>
          Código 429, ou de 500 em diante, na última tentativa permitida: <code>desistiu depois de K tentativas</code>, e
          pare sem esperar.
        </li>
        <li>
          Os mesmos códigos, antes dela: <code>espera X s</code>. A espera é min(teto, base × fator<sup>K − 1</sup>). Se a
          linha traz um retry-after maior que isso, vale ele, mesmo acima do teto.
        </li>
        <li>Qualquer outro código: <code>erro do cliente, nao adianta repetir</code>, e pare.</li>
      </ul>
      <p>Termine sempre com <code>espera total: X s</code>. Todos os tempos têm 1 casa decimal.</p>
    `,
    setup: '',
    casos: [
      {
        stdin: linhas('1 2 10 5', '429 retry-after=3', '500', '503', '200'),
        esperado: linhas(
          'tentativa 1: 429 -> espera 3.0 s',
          'tentativa 2: 500 -> espera 2.0 s',
          'tentativa 3: 503 -> espera 4.0 s',
          'tentativa 4: 200 -> ok',
          'espera total: 9.0 s',
        ),
      },
      { stdin: linhas('0.5 3 1 3', '500', '500', '500', '200') },
      { stdin: linhas('1 3 8 6', '429 retry-after=10', '429 retry-after=2', '400', '200') },
    ],
    tolerancia: null,
    template: py`
      import sys

      linhas = sys.stdin.read().splitlines()
      # linhas[0] é a configuração; as outras são as respostas
    `,
    dica: "linha.split() separa o código do retry-after, e split('=') tira o número dele. Aplique primeiro o min com o teto e só depois o max com o retry-after.",
    solucao: py`
      import sys

      linhas = sys.stdin.read().splitlines()
      *tempos, maximo = linhas[0].split()
      base, fator, teto = map(float, tempos)
      maximo = int(maximo)

      total = 0.0
      for i, linha in enumerate(linhas[1:maximo + 1]):
          campos = linha.split()
          codigo = int(campos[0])
          print(f'tentativa {i + 1}: {codigo} -> ', end='')
          if codigo == 200:
              print('ok')
              break
          if codigo != 429 and codigo < 500:
              print('erro do cliente, nao adianta repetir')
              break
          if i + 1 == maximo:
              print(f'desistiu depois de {maximo} tentativas')
              break
          espera = min(teto, base * fator ** i)
          if len(campos) > 1:
              espera = max(espera, float(campos[1].split('=')[1]))
          total += espera
          print(f'espera {espera:.1f} s')
      print(f'espera total: {total:.1f} s')
    `,
  },
  {
    id: 'seg-04',
    titulo: 'Validar as ações do agente antes de executar',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o agente de uma loja leu um e-mail suspeito e pediu várias ações. O seu código é a última
        barreira. <code>acoes</code> é uma lista de dicionários com <code>ferramenta</code> e <code>args</code>, outro
        dicionário, em que podem faltar chaves. <code>pedidos_do_cliente</code> é o conjunto dos pedidos de quem está
        logado. Também existem <code>PERMITIDAS</code>, o conjunto das ferramentas liberadas, e <code>LIMITE</code>, que
        vale 200.
      </p>
      <p>A decisão de cada ação é a da primeira regra que se aplica:</p>
      <ol>
        <li>A ferramenta não é permitida: <code>bloquear: ferramenta nao permitida</code>.</li>
        <li>
          Falta <code>pedido</code> em <code>args</code>, ou ele não é do cliente:
          <code>bloquear: pedido de outro cliente</code>.
        </li>
        <li>
          A ferramenta é <code>reembolsar</code>, e <code>valor</code> falta ou não é um número maior que zero:
          <code>bloquear: valor invalido</code>. Só <code>int</code> e <code>float</code> são números; textos e booleanos,
          não.
        </li>
        <li>
          A ferramenta é <code>reembolsar</code>, e o valor passa de <code>LIMITE</code>:
          <code>confirmar: acima de R$ 200</code>.
        </li>
        <li>Nos outros casos, <code>executar</code>.</li>
      </ol>
      <p>
        Imprima <code>N. ferramenta -&gt; decisão</code> para cada ação, com N a partir de 1. No fim, imprima as contagens,
        como <code>executar=2 confirmar=1 bloquear=2</code>.
      </p>
      <p>
        <strong>Para pensar:</strong> por que conferir o pedido com os pedidos da sessão, e não com um id de cliente que o
        modelo escrevesse nos argumentos?
      </p>
    `,
    setup: py`
      PERMITIDAS = {'consultar_pedido', 'abrir_troca', 'reembolsar'}
      LIMITE = 200
    `,
    casos: [
      {
        setup: py`
          pedidos_do_cliente = {'4521', '4522'}
          acoes = [
              {'ferramenta': 'consultar_pedido', 'args': {'pedido': '4521'}},
              {'ferramenta': 'reembolsar', 'args': {'pedido': '4521', 'valor': 900}},
              {'ferramenta': 'reembolsar', 'args': {'pedido': '7788', 'valor': 50}},
              {'ferramenta': 'apagar_conta', 'args': {'pedido': '4521'}},
              {'ferramenta': 'reembolsar', 'args': {'pedido': '4522', 'valor': 120.5}},
          ]
        `,
        esperado: linhas(
          '1. consultar_pedido -> executar',
          '2. reembolsar -> confirmar: acima de R$ 200',
          '3. reembolsar -> bloquear: pedido de outro cliente',
          '4. apagar_conta -> bloquear: ferramenta nao permitida',
          '5. reembolsar -> executar',
          'executar=2 confirmar=1 bloquear=2',
        ),
      },
      {
        setup: py`
          pedidos_do_cliente = {'1001'}
          acoes = [
              {'ferramenta': 'reembolsar', 'args': {'pedido': '1001', 'valor': '300'}},
              {'ferramenta': 'reembolsar', 'args': {'pedido': '1001', 'valor': True}},
              {'ferramenta': 'abrir_troca', 'args': {}},
              {'ferramenta': 'reembolsar', 'args': {'pedido': '1001', 'valor': 200}},
          ]
        `,
      },
      {
        setup: py`
          pedidos_do_cliente = {'31', '32', '33'}
          acoes = [
              {'ferramenta': 'abrir_troca', 'args': {'pedido': '32'}},
              {'ferramenta': 'reembolsar', 'args': {'pedido': '33', 'valor': -10}},
              {'ferramenta': 'enviar_email', 'args': {'para': 'fora@example.com'}},
          ]
        `,
      },
      {
        setup: py`
          pedidos_do_cliente = {'51'}
          acoes = [
              {'ferramenta': 'reembolsar', 'args': {'pedido': '51', 'valor': 0}},
              {'ferramenta': 'reembolsar', 'args': {'pedido': '51'}},
          ]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for acao in acoes:
          print(acao['ferramenta'], acao['args'])
    `,
    dica: "args.get('valor') não falha quando a chave falta. Cuidado: isinstance(True, int) é verdadeiro, então descarte os booleanos antes.",
    solucao: py`
      def decidir(ferramenta, args):
          if ferramenta not in PERMITIDAS:
              return 'bloquear: ferramenta nao permitida'
          pedido = args.get('pedido')
          if not isinstance(pedido, str) or pedido not in pedidos_do_cliente:
              return 'bloquear: pedido de outro cliente'
          if ferramenta == 'reembolsar':
              valor = args.get('valor')
              if isinstance(valor, bool) or not isinstance(valor, (int, float)) or not valor > 0:
                  return 'bloquear: valor invalido'
              if valor > LIMITE:
                  return 'confirmar: acima de R$ 200'
          return 'executar'

      contagem = {'executar': 0, 'confirmar': 0, 'bloquear': 0}
      for n, acao in enumerate(acoes, start=1):
          decisao = decidir(acao['ferramenta'], acao['args'])
          contagem[decisao.split(':')[0]] += 1
          print(f"{n}. {acao['ferramenta']} -> {decisao}")
      print(' '.join(f'{nome}={quantas}' for nome, quantas in contagem.items()))
    `,
  },
  {
    id: 'seg-05',
    titulo: 'Um token bucket, requisição por requisição',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>tempos</code> traz, em ordem, os segundos em que um usuário fez requisições. O balde dele guarda até
        <code>capacidade</code> fichas, ganha <code>taxa</code> fichas por segundo e está cheio na primeira requisição.
      </p>
      <p>
        A cada requisição, reponha as fichas do tempo que passou desde a anterior, aceita ou não, sem passar da capacidade.
        Com 1 ficha ou mais, aceite e gaste 1. Com menos, recuse. Imprima <code>t=T aceita (fichas F)</code> ou
        <code>t=T recusada (fichas F)</code>, em que F é o que sobra depois da decisão. T e F têm 2 casas decimais.
      </p>
      <p>
        No fim, imprima <code>aceitas: A de N</code> e, em outra linha, <code>maior sequencia de recusas: R</code>. R é o
        maior número de recusas seguidas, ou 0, se não houve nenhuma.
      </p>
    `,
    setup: '',
    casos: [
      { setup: 'tempos = [0, 0.5, 1, 1.5, 2, 2.5, 10, 10.2, 30]\ncapacidade, taxa = 3, 0.2' },
      { setup: 'tempos = [0, 1, 2, 3, 4, 5]\ncapacidade, taxa = 2, 1.0' },
      { setup: 'tempos = [0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 25, 26]\ncapacidade, taxa = 2, 0.06' },
      { setup: 'tempos = [0, 1, 2, 3]\ncapacidade, taxa = 1, 1.0' },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for t in tempos:
          print(t)
    `,
    dica: 'Comece com fichas = capacidade e anterior = tempos[0]. Um contador de recusas seguidas volta a zero a cada requisição aceita.',
    solucao: py`
      fichas, anterior = capacidade, tempos[0]
      aceitas = seguidas = maior = 0
      for t in tempos:
          fichas = min(capacidade, fichas + (t - anterior) * taxa)
          anterior = t
          if fichas >= 1:
              fichas -= 1
              aceitas += 1
              seguidas = 0
              decisao = 'aceita'
          else:
              seguidas += 1
              maior = max(maior, seguidas)
              decisao = 'recusada'
          print(f't={t:.2f} {decisao} (fichas {fichas:.2f})')
      print(f'aceitas: {aceitas} de {len(tempos)}')
      print(f'maior sequencia de recusas: {maior}')
    `,
  },
  {
    id: 'seg-06',
    titulo: 'Camadas: a conta independente e o que passou',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o relatório de segurança multiplicou as taxas das camadas e concluiu que quase nada
        passa. Você tem o registro de cada ataque e pode conferir. <code>camadas</code> é a lista dos nomes.
        <code>resultados</code> tem um dicionário por ataque, que dá <code>True</code> para cada camada que o
        <strong>barrou</strong> e <code>False</code> para as outras. Imprima:
      </p>
      <ol>
        <li>
          para cada camada, na ordem, <code>nome: passa P%</code>: a porcentagem dos ataques que ela não barrou, com 1 casa
          decimal;
        </li>
        <li><code>independente: P%</code>: o produto dessas frações, em porcentagem, com 2 casas;</li>
        <li><code>real: P%</code>: a porcentagem dos ataques que nenhuma camada barrou, com 2 casas;</li>
        <li>
          <code>nenhum ataque passou</code>, se a real é zero. Senão,
          <code>a conta independente subestima em X vezes</code>, em que X é real ÷ independente, com 1 casa.
        </li>
      </ol>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          camadas = ['regras', 'juiz_llm', 'permissao']
          resultados = [dict(zip(camadas, map(bool, barrou))) for barrou in [
              (1, 1, 1), (0, 0, 1), (0, 0, 0), (1, 1, 0), (0, 0, 1),
              (1, 1, 1), (0, 1, 1), (0, 0, 0), (1, 0, 1), (0, 0, 1)]]
        `,
      },
      {
        setup: py`
          camadas = ['juiz_a', 'juiz_b']
          resultados = [dict(zip(camadas, map(bool, barrou))) for barrou in [
              (1, 1), (1, 1), (0, 0), (0, 0), (1, 1), (0, 0), (1, 0), (1, 1)]]
        `,
      },
      {
        setup: py`
          camadas = ['regras', 'humano']
          resultados = [dict(zip(camadas, map(bool, barrou))) for barrou in [(1, 0), (0, 1), (1, 0), (0, 1)]]
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for resultado in resultados:
          print(resultado)
    `,
    dica: 'Um ataque passou por todas as camadas quando not any(resultado.values()). Acumule o produto enquanto percorre as camadas.',
    solucao: py`
      n = len(resultados)
      independente = 1.0
      for nome in camadas:
          passa = sum(not r[nome] for r in resultados) / n
          independente *= passa
          print(f'{nome}: passa {passa:.1%}')

      real = sum(not any(r[nome] for nome in camadas) for r in resultados) / n
      print(f'independente: {independente:.2%}')
      print(f'real: {real:.2%}')
      if real == 0:
          print('nenhum ataque passou')
      else:
          print(f'a conta independente subestima em {real / independente:.1f} vezes')
    `,
  },
];
