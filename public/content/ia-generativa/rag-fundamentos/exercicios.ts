/*
 * Holds the exercise list of a lesson on RAG, six Python problems that go from cutting text into
 * chunks to telling search errors from generation errors. Three of them read their data from
 * stdin, and the other three find it in variables that setup code has created. A worked example
 * kept in a constant goes both into the statement, through exemplo, and into the list of cases as
 * its first entry, so the text and the check can't drift apart. Where an exercise has a setup and
 * its cases have their own, the exercise's must run first, because the cases build on its names.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Shared by rag-03 and rag-04, whose statements promise that both names are already imported; the
 * solutions use them without an import, so dropping one ends in a NameError. rag-04 puts this
 * block ahead of the manual in a single setup string. The solutions keep the vectorizer's default
 * settings, and a case depends on that: the default tokenizer ignores one-character tokens, so 'A
 * troca leva 7 dias.' and 'A troca leva 9 dias.' get identical vectors and tie. With k = 1, the
 * stable sort then keeps the earlier one, printed as id 2.
 */
const SKLEARN = py`
  from sklearn.feature_extraction.text import TfidfVectorizer
  from sklearn.metrics.pairwise import cosine_similarity
`;

/** O manual de um roteador e perguntas de clientes, cada uma com a seção que a responde. */
const MANUAL = py`
  manual = """# Instalação
  Ligue o roteador na tomada e conecte o cabo da operadora na porta azul, chamada WAN. Espere até dois minutos, até a luz de internet ficar verde. Depois, procure no celular a rede escrita na etiqueta embaixo do aparelho.
  # Senha do Wi-Fi
  Abra no navegador o painel do roteador, no endereço da etiqueta, e entre com o usuário administrador. Na aba Sem fio, digite a nova senha, com pelo menos oito caracteres, e salve. Os aparelhos conectados caem e precisam da senha nova para voltar.
  # Rede de convidados
  A rede de convidados deixa os visitantes usarem a internet sem chegar aos seus computadores e impressoras. Na aba Sem fio, ative a rede, escolha um nome e uma senha só para ela e diga por quantas horas ela deve ficar ligada.
  # Atualização
  O roteador procura atualizações toda noite. Para atualizar na hora, abra a página Sistema e peça uma verificação imediata. Nunca desligue o aparelho durante a atualização, que leva cerca de cinco minutos.
  # Problemas comuns
  Se a internet cair, desligue o roteador por trinta segundos e ligue de novo. Luz de internet vermelha quase sempre é um problema na operadora. Se você esqueceu a senha do painel, segure o botão Reset por dez segundos: o aparelho volta à configuração de fábrica.
  """

  perguntas = [
      ('como mudo a senha do wifi', 'Senha do Wi-Fi'),
      ('quero deixar visitas usarem a internet sem ver minhas impressoras', 'Rede de convidados'),
      ('a luz de internet está vermelha, o que fazer', 'Problemas comuns'),
      ('onde ligo o cabo da operadora', 'Instalação'),
      ('posso desligar o roteador enquanto atualiza', 'Atualização'),
      ('esqueci a senha do painel', 'Problemas comuns'),
      ('quanto tempo a luz de internet demora para ficar verde', 'Instalação'),
      ('os aparelhos caíram depois que troquei a senha', 'Senha do Wi-Fi'),
  ]
`;

/**
 * Size 4 with overlap 1 gives a step of 3, so the chunks start at words 0, 3 and 6 of the ten. The
 * third one reaches the end (6 + 4 = 10) and the loop must stop there: range would also yield 9,
 * adding a fourth chunk with only the repeated 'j'. All chunks here are full, so the short last
 * chunk is left to other cases, such as '3 0' with seven words, which ends in 'sete' alone. The
 * case '4 4' covers a step of zero, which the solution has to refuse before it calls range.
 */
const EXEMPLO_CHUNKING = {
  stdin: '4 1\na b c d e f g h i j',
  esperado: '[1] a b c d\n[2] d e f g\n[3] g h i j\ntrechos: 3',
};

/**
 * The last pair, '0 1', is the one to keep: the search missed but the answer was right, and it
 * still counts as ok. Three rows have the chunk (first, second, fourth) and three have a right
 * answer (first, fourth, fifth), so recall and accuracy are both 3/5 = 0.60, though from different
 * rows. Two answers are wrong: '0 0' is a search error and '1 0' a generation error, hence 50%.
 * Changing any row means working out all three expected lines again. The case with only '1 1' rows
 * covers zero errors, where the percentage would divide by zero.
 */
const EXEMPLO_CULPA = {
  stdin: '1 1\n1 0\n0 0\n1 1\n0 1',
  esperado: 'ok 3 | erro de busca 1 | erro de geracao 1\nrecall 0.60 | acerto 0.60\nerros da busca: 50%',
};

/**
 * The first four sizes add up to 900, and 120 more would make 1020, past the limit of 1000, so the
 * loop stops with chunks 1 to 4. Odd positions give 1 3, even ones reversed give 4 2, and together
 * 1 3 4 2. This example alone can't tell stopping from skipping, since 400 wouldn't fit either;
 * '600 100' under a limit of 500 does, because the right answer is zero chunks even though 100
 * would fit. An exact fit is accepted: 300 + 150 + 50 fills 500, and only the 20 after it is
 * refused.
 */
const EXEMPLO_ORDEM = {
  stdin: '1000\n300 250 200 150 120 400',
  esperado: 'cabem 4 trechos, 900 tokens\nordem no prompt: 1 3 4 2',
};

/**
 * Cases without esperado carry input only, so changing a solucao means checking each case against
 * the statement by hand. The second case of rag-02 covers a tie, a rejection and an exact fit:
 * under a budget of 31, b costs 20 and a 10, c has 41 characters, rounds up to 11 and is refused,
 * then d costs 1 and fills it. In rag-03 the cut to k comes before zero scores are dropped, so
 * fewer than k may remain. In rag-04 the titles in perguntas must equal the manual's headings
 * exactly, since a hit is a string comparison.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'rag-01',
    titulo: 'Chunking com sobreposição',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Corte um texto em trechos de tamanho fixo, contado em palavras. A primeira linha da entrada traz o
        tamanho do trecho e a sobreposição; a segunda, o texto.
      </p>
      <ol>
        <li>
          Se a sobreposição for maior ou igual ao tamanho, o corte nunca avançaria. Imprima só
          <code>erro: a sobreposicao precisa ser menor que o tamanho</code>.
        </li>
        <li>
          Senão, o primeiro trecho começa na primeira palavra, e cada um dos outros começa tamanho −
          sobreposição palavras depois do anterior.
        </li>
        <li>Pare no trecho que alcança a última palavra: ele pode ser menor que os outros.</li>
        <li>Imprima cada trecho com o seu número entre colchetes e, no fim, quantos são.</li>
      </ol>
      ${exemplo(EXEMPLO_CHUNKING)}
    `,
    setup: '',
    casos: [
      EXEMPLO_CHUNKING,
      { stdin: '3 0\num dois tres quatro cinco seis sete' },
      { stdin: '5 2\no estorno aparece em ate duas faturas' },
      { stdin: '4 4\na b c d e f' },
      { stdin: '10 3\npoucas palavras aqui' },
    ],
    tolerancia: null,
    template: py`
      tamanho, sobreposicao = map(int, input().split())
      palavras = input().split()

      # Corte as palavras em trechos e imprima cada um.
    `,
    dica: 'range(0, len(palavras), tamanho - sobreposicao) dá o começo de cada trecho. Saia do laço quando começo + tamanho alcançar len(palavras).',
    solucao: py`
      tamanho, sobreposicao = map(int, input().split())
      palavras = input().split()

      if sobreposicao >= tamanho:
          print('erro: a sobreposicao precisa ser menor que o tamanho')
      else:
          trechos = []
          for inicio in range(0, len(palavras), tamanho - sobreposicao):
              trechos.append(palavras[inicio:inicio + tamanho])
              if inicio + tamanho >= len(palavras):
                  break
          for n, trecho in enumerate(trechos, start=1):
              print(f'[{n}]', *trecho)
          print('trechos:', len(trechos))
    `,
  },
  {
    id: 'rag-02',
    titulo: 'Montando o contexto com orçamento de tokens',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A busca trouxe mais texto do que cabe no prompt. Já existem <code>trechos</code>, uma lista de
        dicionários com <code>fonte</code>, <code>texto</code> e <code>nota</code>, e <code>orcamento</code>,
        o limite de tokens.
      </p>
      <ol>
        <li>
          Estime o custo de um trecho como o número de caracteres do texto dividido por 4, arredondado para
          cima. O módulo <code>math</code> já está importado.
        </li>
        <li>Percorra os trechos da maior para a menor nota; no empate, na ordem da lista.</li>
        <li>
          Um trecho entra se, com ele, o total não passa do orçamento. Se não couber, fica de fora, e o
          próximo ainda é tentado.
        </li>
        <li>
          Imprima os que entraram, numerados a partir de 1, como em
          <code>[1] (pix.md) O reembolso por Pix…</code>
        </li>
        <li>Depois, os tokens usados e o orçamento: <code>tokens: 39/60</code>.</li>
        <li>
          Por último, as fontes recusadas, na ordem em que foram recusadas:
          <code>fora: faq.md, frete.md</code>. Se nenhuma foi, <code>fora: nenhum</code>.
        </li>
      </ol>
    `,
    setup: 'import math',
    casos: [
      {
        setup: py`
          trechos = [
              {'fonte': 'trocas.md', 'nota': 0.82,
               'texto': 'Produtos sem uso podem ser trocados em até 30 dias após a entrega, com a nota fiscal.'},
              {'fonte': 'faq.md', 'nota': 0.75,
               'texto': 'O reembolso no cartão de crédito aparece em até duas faturas, conforme o dia do fechamento. ' * 3},
              {'fonte': 'pix.md', 'nota': 0.61,
               'texto': 'O reembolso por Pix cai em até 2 dias úteis, depois da aprovação.'},
          ]
          orcamento = 60
        `,
      },
      {
        setup: py`
          trechos = [
              {'fonte': 'a.md', 'texto': 'a' * 40, 'nota': 0.5},
              {'fonte': 'b.md', 'texto': 'b' * 80, 'nota': 0.9},
              {'fonte': 'c.md', 'texto': 'c' * 41, 'nota': 0.5},
              {'fonte': 'd.md', 'texto': 'd' * 4, 'nota': 0.2},
          ]
          orcamento = 31
        `,
      },
      {
        setup: py`
          trechos = [
              {'fonte': 'curto.md', 'texto': 'Consultas eletivas: carência de 30 dias.', 'nota': 0.7},
              {'fonte': 'outro.md', 'texto': 'Urgência e emergência: carência de 24 horas.', 'nota': 0.9},
          ]
          orcamento = 1000
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for trecho in trechos:
          print(trecho['fonte'], trecho['nota'])
    `,
    dica: "sorted(trechos, key=lambda t: -t['nota']) mantém a ordem da lista nos empates. Guarde os que entram numa lista e as fontes recusadas em outra.",
    solucao: py`
      entraram, fora, usados = [], [], 0
      for trecho in sorted(trechos, key=lambda t: -t['nota']):
          custo = math.ceil(len(trecho['texto']) / 4)
          if usados + custo <= orcamento:
              entraram.append(trecho)
              usados += custo
          else:
              fora.append(trecho['fonte'])

      for n, trecho in enumerate(entraram, start=1):
          print(f"[{n}] ({trecho['fonte']}) {trecho['texto']}")
      print(f'tokens: {usados}/{orcamento}')
      print('fora:', ', '.join(fora) or 'nenhum')
    `,
  },
  {
    id: 'rag-03',
    titulo: 'Mini-RAG com TF-IDF',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Faça a busca de um RAG e escreva o prompt que iria para o LLM. Já existem <code>documentos</code> (uma
        lista de textos), <code>pergunta</code> e <code>k</code>; <code>TfidfVectorizer</code> e
        <code>cosine_similarity</code> já estão importados.
      </p>
      <ol>
        <li>
          Ajuste um <code>TfidfVectorizer()</code> nos documentos, transforme a pergunta com ele e calcule a
          similaridade de cosseno entre a pergunta e cada documento.
        </li>
        <li>
          Fique com os k documentos de maior nota, da maior para a menor; no empate, o que vem antes na lista.
          Depois, descarte os de nota 0.
        </li>
        <li>
          Imprima o prompt neste formato. O <code>id</code> é a posição do documento na lista, contada de 1, e
          a nota tem duas casas:
        </li>
      </ol>
      ${codigo(py`
        <documentos>
        <documento id="3" nota="0.41">texto do documento</documento>
        </documentos>
        <pergunta>texto da pergunta</pergunta>
      `)}
      <p>
        Se não sobrar nenhum documento, imprima só
        <code>nenhum trecho relevante: responda que nao encontrou</code>. Dizer que não achou é melhor que
        deixar o LLM responder sem contexto.
      </p>
    `,
    setup: SKLEARN,
    casos: [
      {
        setup: py`
          documentos = [
              'Trocas podem ser pedidas em até 30 dias após a entrega.',
              'Produtos com defeito têm garantia de 90 dias.',
              'O reembolso no Pix cai em até 2 dias úteis.',
              'O reembolso no cartão aparece em até duas faturas.',
              'Itens de higiene não podem ser devolvidos.',
          ]
          pergunta = 'em quantos dias cai o reembolso no pix'
          k = 2
        `,
      },
      {
        setup: py`
          documentos = [
              'A carência para consultas eletivas é de 30 dias.',
              'A carência para urgência e emergência é de 24 horas.',
              'A carência para exames de alta complexidade é de 180 dias.',
          ]
          pergunta = 'qual a carência para exames de alta complexidade'
          k = 3
        `,
      },
      {
        setup: py`
          documentos = [
              'A carência para consultas eletivas é de 30 dias.',
              'A carência para urgência e emergência é de 24 horas.',
          ]
          pergunta = 'vocês aceitam pet no hotel'
          k = 2
        `,
      },
      {
        setup: py`
          documentos = ['O frete é grátis.', 'A troca leva 7 dias.', 'A troca leva 9 dias.']
          pergunta = 'quanto tempo leva a troca'
          k = 1
        `,
      },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      print(len(documentos), 'documentos')
      print(pergunta, k)
    `,
    dica: 'cosine_similarity(vetor_da_pergunta, matriz)[0] dá uma nota por documento. sorted(range(len(notas)), key=lambda i: -notas[i]) ordena as posições sem trocar os empates.',
    solucao: py`
      vetorizador = TfidfVectorizer()
      matriz = vetorizador.fit_transform(documentos)
      notas = cosine_similarity(vetorizador.transform([pergunta]), matriz)[0]

      melhores = sorted(range(len(documentos)), key=lambda i: -notas[i])[:k]
      relevantes = [i for i in melhores if notas[i] > 0]

      if not relevantes:
          print('nenhum trecho relevante: responda que nao encontrou')
      else:
          print('<documentos>')
          for i in relevantes:
              print(f'<documento id="{i + 1}" nota="{notas[i]:.2f}">{documentos[i]}</documento>')
          print('</documentos>')
          print(f'<pergunta>{pergunta}</pergunta>')
    `,
  },
  {
    id: 'rag-04',
    titulo: 'Manual do roteador: por seção ou tamanho fixo?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma operadora quer um assistente que responda com o manual do roteador.
        Antes de escolher o corte, você vai medir os dois com perguntas de clientes.
      </p>
      <p>
        Já existem <code>manual</code> (um texto em que cada seção começa numa linha <code># Título</code>),
        <code>perguntas</code> (pares com a pergunta e o título da seção que a responde) e
        <code>tamanho</code>, em palavras. <code>TfidfVectorizer</code> e <code>cosine_similarity</code> já
        estão importados.
      </p>
      <ol>
        <li>
          <strong>Por seção:</strong> um trecho para cada seção, com o título, um espaço e o texto dela. O
          rótulo do trecho é o título.
        </li>
        <li>
          <strong>Fixo:</strong> junte as palavras dos trechos por seção, na ordem e com os títulos, e corte a
          cada <code>tamanho</code> palavras, sem sobreposição. O rótulo é a seção dona da maior parte das
          palavras do trecho; no empate, a que aparece primeiro nele.
        </li>
        <li>
          Para cada corte, ajuste um <code>TfidfVectorizer()</code> nos trechos e ache, para cada pergunta, o
          trecho de maior similaridade de cosseno; no empate, o primeiro. É acerto se o rótulo dele for a
          seção certa.
        </li>
        <li>
          Imprima os acertos: <code>por secao: 3/8</code> e, na outra linha,
          <code>fixo (30 palavras): 2/8</code>.
        </li>
        <li>
          Para cada pergunta em que só um dos cortes acertou, imprima
          <code>- texto da pergunta: secao ok, fixo erro</code>, com <code>ok</code> ou <code>erro</code> em
          cada lado.
        </li>
        <li>
          Termine com <code>melhor: por secao</code>, <code>melhor: fixo</code> ou <code>empate</code>.
        </li>
      </ol>
    `,
    setup: `${SKLEARN}\n\n${MANUAL}`,
    casos: [
      { setup: 'tamanho = 20' },
      { setup: 'tamanho = 45' },
      { setup: 'tamanho = 45\nperguntas = perguntas[4:6]' },
      { setup: 'tamanho = 16' },
    ],
    tolerancia: null,
    template: py`
      # só para ver os dados: apague antes de enviar
      for linha in manual.split('\n'):
          if linha.startswith('# '):
              print(linha)
    `,
    dica: 'Guarde cada corte como uma lista de pares (texto, rótulo): a mesma função de busca serve para os dois. Para o rótulo do corte fixo, guarde pares (palavra, seção) e conte as seções com um dicionário.',
    solucao: py`
      from collections import Counter

      secoes = []
      for linha in manual.strip().split('\n'):
          if linha.startswith('# '):
              secoes.append((linha[2:], []))
          else:
              secoes[-1][1].append(linha)
      por_secao = [(' '.join([titulo, *linhas]), titulo) for titulo, linhas in secoes]

      palavras = [(palavra, titulo) for texto, titulo in por_secao for palavra in texto.split()]
      fixo = []
      for inicio in range(0, len(palavras), tamanho):
          janela = palavras[inicio:inicio + tamanho]
          donas = Counter(titulo for _, titulo in janela)
          fixo.append((' '.join(palavra for palavra, _ in janela), donas.most_common(1)[0][0]))

      def acertos(trechos):
          vetorizador = TfidfVectorizer()
          matriz = vetorizador.fit_transform([texto for texto, _ in trechos])
          notas = cosine_similarity(vetorizador.transform([pergunta for pergunta, _ in perguntas]), matriz)
          return [trechos[melhor][1] == certa for melhor, (_, certa) in zip(notas.argmax(axis=1), perguntas)]

      da_secao, do_fixo = acertos(por_secao), acertos(fixo)
      print(f'por secao: {sum(da_secao)}/{len(perguntas)}')
      print(f'fixo ({tamanho} palavras): {sum(do_fixo)}/{len(perguntas)}')

      dizer = {True: 'ok', False: 'erro'}
      for (pergunta, _), a, b in zip(perguntas, da_secao, do_fixo):
          if a != b:
              print(f'- {pergunta}: secao {dizer[a]}, fixo {dizer[b]}')

      if sum(da_secao) == sum(do_fixo):
          print('empate')
      else:
          print('melhor:', 'por secao' if sum(da_secao) > sum(do_fixo) else 'fixo')
    `,
  },
  {
    id: 'rag-05',
    titulo: 'De quem é a culpa?',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada é uma pergunta de teste, com dois números: 1 se a busca trouxe o trecho certo (0
        se não) e 1 se a resposta final estava certa (0 se não). Pule as linhas vazias. Uma resposta certa
        conta como ok, tenha a busca trazido o trecho ou não; uma errada sem o trecho é erro de busca, e uma
        errada com o trecho é erro de geração. Imprima as três contagens; depois, o recall (a fração das
        perguntas em que a busca trouxe o trecho) e o acerto (a fração de respostas certas), com duas casas;
        por último, que parte dos erros é da busca, em porcentagem sem casas. Se não houver nenhum erro, a última
        linha é só <code>sem erros</code>.
      </p>
      ${exemplo(EXEMPLO_CULPA)}
    `,
    setup: '',
    casos: [EXEMPLO_CULPA, { stdin: '0 0\n0 0\n0 0\n1 1\n1 1\n1 0\n1 1\n1 1' }, { stdin: '1 1\n1 1' }],
    tolerancia: null,
    template: py`
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          busca, resposta = map(int, linha.split())
    `,
    dica: 'Conte quatro coisas no laço: linhas, buscas certas, respostas certas e erros de busca. O resto sai por subtração.',
    solucao: py`
      import sys

      total = achados = certas = erros_busca = 0
      for linha in sys.stdin:
          if not linha.strip():
              continue
          busca, resposta = map(int, linha.split())
          total += 1
          achados += busca
          certas += resposta
          if not busca and not resposta:
              erros_busca += 1

      erros = total - certas
      print(f'ok {certas} | erro de busca {erros_busca} | erro de geracao {erros - erros_busca}')
      print(f'recall {achados / total:.2f} | acerto {certas / total:.2f}')
      print(f'erros da busca: {erros_busca / erros:.0%}' if erros else 'sem erros')
    `,
  },
  {
    id: 'rag-06',
    titulo: 'Orçamento e ordem do contexto',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada é o orçamento de tokens do contexto; a segunda, o tamanho de cada trecho,
        do mais ao menos relevante. Pegue os trechos nessa ordem e pare no primeiro que não couber, sem tentar
        os seguintes. Como o LLM aproveita melhor as pontas do contexto que o meio, ponha os mais relevantes
        nelas: o 1º, o 3º, o 5º… vão para o começo, nessa ordem; o 2º, o 4º, o 6º… vão para o fim, na ordem
        inversa, com o 2º por último. Imprima quantos trechos cabem, os tokens que ocupam e a ordem deles no
        prompt.
      </p>
      ${exemplo(EXEMPLO_ORDEM)}
    `,
    setup: '',
    casos: [
      EXEMPLO_ORDEM,
      { stdin: '2000\n100 100 100 100 100 100 100' },
      { stdin: '500\n600 100' },
      { stdin: '500\n300 150 50 20' },
    ],
    tolerancia: null,
    template: py`
      orcamento = int(input())
      tamanhos = list(map(int, input().split()))
    `,
    dica: 'Com os números dos trechos numa lista, lista[::2] pega o 1º, o 3º, o 5º…; lista[1::2] pega os outros, e [::-1] inverte.',
    solucao: py`
      orcamento = int(input())
      tamanhos = list(map(int, input().split()))

      escolhidos, usados = [], 0
      for posicao, tamanho in enumerate(tamanhos, start=1):
          if usados + tamanho > orcamento:
              break
          escolhidos.append(posicao)
          usados += tamanho

      ordem = escolhidos[::2] + escolhidos[1::2][::-1]
      print(f'cabem {len(escolhidos)} trechos, {usados} tokens')
      print('ordem no prompt:', *ordem)
    `,
  },
];
