/*
 * Builds an eight-stage Python exercise in which a learner compares two search versions and then
 * measures how far automatic graders agree with a person. The Python in SETUP supplies seeded data
 * generators and simulated judges, and each stage pairs a statement with a hint, solution code and
 * checks. Stages share Python names, so their order matters: dif needs P and ndcg5 from the first
 * stage, and the final audit needs R, humano and J. Several checks interpolate numbers from
 * medidas, so changing a seed, a default size or the order of random draws in SETUP can make
 * correct solutions fail until those numbers are measured again.
 */
import { continuar, montarProjeto, REF } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Duas versões de uma busca, respostas já rotuladas por uma pessoa e dois juízes simulados. */
const SETUP = py`
  import zlib
  import numpy as np

  def gerar_avaliacao(semente=0, n=300, docs=30):
      sorteio = np.random.RandomState(semente)
      perguntas = []
      for i in range(n):
          quantos = sorteio.randint(1, 4)
          relevantes = sorteio.choice(docs, quantos, replace=False)
          rel = np.zeros(docs, dtype=int)
          rel[relevantes] = 1
          rel[relevantes[0]] = 2
          dificuldade = sorteio.rand()

          def ranking(forca):
              notas = forca * rel * (1.2 - dificuldade) + sorteio.normal(0, 1, docs)
              return np.argsort(-notas).tolist()

          perguntas.append({'id': i, 'rel': rel.tolist(), 'A': ranking(1.6), 'B': ranking(1.9)})
      return perguntas

  _POR_EXTENSO = {'30 dias': 'trinta dias', '15 dias': 'quinze dias', '7 dias': 'sete dias',
                  '90 dias': 'noventa dias', 'R$ 50': 'cinquenta reais', 'R$ 20': 'vinte reais',
                  '2 itens': 'dois itens', '5 itens': 'cinco itens'}

  def _longa(valor):
      return f'o prazo e de {valor} contados da compra'

  def gerar_respostas(semente=1, n=400):
      sorteio = np.random.RandomState(semente)
      valores = list(_POR_EXTENSO)
      respostas = []
      for i in range(n):
          gabarito = valores[sorteio.randint(len(valores))]
          u = sorteio.rand()
          if u < 0.45:
              tipo, resposta = 'exata', gabarito
          elif u < 0.60:
              tipo, resposta = 'longa', _longa(gabarito)
          elif u < 0.72:
              tipo, resposta = 'por extenso', _POR_EXTENSO[gabarito]
          else:
              tipo, outro = 'errada', gabarito
              while outro == gabarito:
                  outro = valores[sorteio.randint(len(valores))]
              resposta = outro if sorteio.rand() < 0.5 else _longa(outro)

          correta = int(tipo != 'errada')
          afirmacoes = int(sorteio.randint(2, 6))
          if correta:
              sem_apoio = int(sorteio.rand() >= 0.85)
          else:
              sem_apoio = int(sorteio.randint(1, afirmacoes + 1))
          respostas.append({'id': i, 'gabarito': gabarito, 'resposta': resposta, 'correta': correta,
                            'tipo': tipo, 'afirmacoes': afirmacoes, 'sem_apoio': sem_apoio})
      return respostas

  _gerar_respostas = gerar_respostas

  def _sorteio_de(*partes):
      # A mesma chamada recebe sempre o mesmo veredito, nao importa o que rodou antes.
      return np.random.RandomState(zlib.crc32('|'.join(map(str, partes)).encode()))

  def juiz(x, semente=0):
      erro = {'exata': 0.02, 'longa': 0.06, 'por extenso': 0.10, 'errada': 0.20}[x['tipo']]
      if x['tipo'] == 'errada' and len(x['resposta']) > 12:
          erro = 0.35  # uma resposta errada convence mais quando vem numa frase completa
      acertou = _sorteio_de(x['id'], semente).rand() > erro
      return x['correta'] if acertou else 1 - x['correta']

  def juiz_par(q1, q2, semente=0):
      sorteio = _sorteio_de(f'{q1:.4f}', f'{q2:.4f}', semente)
      # Os 0.15 sao o vies: a primeira resposta mostrada sai na frente.
      chance = 1 / (1 + np.exp(-4 * (q1 - q2))) + 0.15
      return 1 if sorteio.rand() < min(chance, 0.98) else 2
`;

/**
 * O que o projeto mede. O artigo, as figuras e as questões citam daqui; um teste refaz as contas.
 */
export const medidas = {
  perguntas: 300,
  respostas: 400,
  /** Recall@5, MRR e nDCG@5 de cada versão. */
  busca: { A: [0.679, 0.733, 0.657], B: [0.736, 0.775, 0.71] },
  /** O ganho de B em nDCG@5, o intervalo de 95% e a parte das reamostragens em que ele é positivo. */
  ganho: { media: 0.054, ic: [0.012, 0.095], positivo: 0.993 },
  /** O intervalo do mesmo ganho com as primeiras n perguntas. */
  icPorN: { 50: [-0.083, 0.09], 150: [-0.029, 0.096], 300: [0.011, 0.096] },
  /** Quanto o EM, o F1 e o juiz concordam com a pessoa em cada tipo de resposta. */
  porTipo: {
    exata: [1, 1, 0.96],
    longa: [0, 0, 0.9],
    'por extenso': [0, 0.78, 0.97],
    errada: [1, 0.89, 0.72],
  },
  juiz: { concorda: 0.885, kappa: 0.7 },
  /**
   * O juiz de pares: quanto muda de ideia com a troca da ordem, escolhendo sempre a primeira ou sempre a segunda, e
   * quanto acerta numa ordem e nas duas.
   */
  pares: { muda: 0.4, sempreAPrimeira: 0.34, sempreASegunda: 0.06, umaOrdem: 0.71, duasOrdens: 0.86 },
  auditoria: { sensibilidade: 0.93, especificidade: 0.76, juiz: 0.762, corrigida: 0.759, real: 0.722 },
  /** A taxa corrigida em mil outras auditorias de 120: os percentis 2,5, 50 e 97,5. */
  outrasAuditorias: [0.64, 0.72, 0.78],
} as const;

/**
 * Stage 4 opens with this snippet, and stages 5, 6 and 8 keep reading R and humano from it.
 * Position i must mean the same answer in R, humano, tipos and J, because they are compared
 * element by element and amostra picks from humano and J by index. The call keeps the defaults,
 * seed 1 and 400 answers, since the checks rebuild the list with _gerar_respostas() under those
 * same defaults; another seed or size here would make fidelidade disagree with the expected array.
 * Reordering or filtering R has the same effect.
 */
const ABRIR_RESPOSTAS = py`
  R = gerar_respostas()
  humano = [x['correta'] for x in R]
`;

/**
 * Stages must stay in this order, since later ones reuse earlier results. Random streams matter
 * too: rn is shared by n = 50, 150 and 300, so changing that sequence shifts the intervals, which
 * atol absorbs only within limits. Kappa can be traced from medidas: approval rates 0.722 and
 * 0.762 give expected agreement 0.550 + 0.066 = 0.616, and (0.885 − 0.616) ÷ 0.384 is about 0.70.
 * The audit correction gives (0.762 + 0.76 − 1) ÷ (0.93 + 0.76 − 1) ≈ 0.757, near the stored 0.759
 * because the inputs are rounded; it needs sens + espec to differ from 1.
 */
export default montarProjeto({
  prefixo: 'pare',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Três métricas de busca',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma loja tem um RAG em produção, a versão A, e uma candidata, a versão B.
          Você vai decidir se B é melhor e, depois, descobrir até onde dá para confiar em quem corrige as
          respostas. Os dados são simulados.
        </p>
        <p>
          <strong>Esta etapa:</strong> <code>gerar_avaliacao()</code> devolve 300 perguntas. Em cada uma,
          <code>rel</code> é a lista com o grau de relevância dos 30 documentos (2 responde, 1 ajuda, 0 não
          serve), e <code>A</code> e <code>B</code> são os rankings: os números dos documentos, do primeiro ao
          último. Escreva três funções que recebem um ranking <code>rk</code> e a lista <code>rel</code>:
        </p>
        <ul>
          <li>
            <strong><code>recall5(rk, rel)</code></strong>: dos documentos com grau maior que 0, a fração que
            está entre os 5 primeiros do ranking;
          </li>
          <li>
            <strong><code>rr(rk, rel)</code></strong>: 1 ÷ a posição, contada de 1, do primeiro documento com
            grau maior que 0; se não houver nenhum, 0;
          </li>
          <li>
            <strong><code>ndcg5(rk, rel)</code></strong>: o DCG dos 5 primeiros dividido pelo DCG ideal. O DCG
            soma (2<sup>grau</sup> − 1) ÷ log₂(posição + 1); o ideal é a mesma soma com os graus de
            <code>rel</code> em ordem decrescente.
          </li>
        </ul>
        <p>
          Crie também <strong><code>tabela</code></strong>, um dicionário com as chaves <code>'A'</code> e
          <code>'B'</code>. O valor é a tupla das três médias nas 300 perguntas: recall@5, MRR e nDCG@5.
        </p>
      `,
      ...continuar(
        py`
          P = gerar_avaliacao()
          print(P[0]['rel'][:10], P[0]['A'][:5])
        `,
        py`
          def recall5(rk, rel):
              return sum(rel[doc] > 0 for doc in rk[:5]) / sum(grau > 0 for grau in rel)

          def rr(rk, rel):
              for posicao, doc in enumerate(rk, start=1):
                  if rel[doc] > 0:
                      return 1 / posicao
              return 0.0

          def dcg5(graus):
              return sum((2 ** grau - 1) / np.log2(posicao + 1)
                         for posicao, grau in enumerate(graus[:5], start=1))

          def ndcg5(rk, rel):
              return dcg5([rel[doc] for doc in rk]) / dcg5(sorted(rel, reverse=True))

          tabela = {versao: tuple(np.mean([metrica(p[versao], p['rel']) for p in P])
                                  for metrica in (recall5, rr, ndcg5))
                    for versao in ('A', 'B')}
          for versao, (recall, mrr, ndcg) in tabela.items():
              print(f'{versao}: recall@5 {recall:.3f}, MRR {mrr:.3f}, nDCG@5 {ndcg:.3f}')
        `,
      ),
      dica: 'rel[doc] é o grau de um documento. Escreva uma função que calcula o DCG de uma lista de graus: ela serve para o ranking e para o ideal.',
      verificacao: py`
        ${REF}
        _graus = [0, 2, 0, 1, 0]
        _esperado = (3 / np.log2(3) + 1 / np.log2(5)) / (3 + 1 / np.log2(3))
        _checar('ndcg5 de um exemplo',
                lambda: _perto(ndcg5([1, 3, 0, 2, 4], _graus), 1)
                and _perto(ndcg5([0, 1, 2, 3, 4], _graus), _esperado, 1e-9))
        _checar('rr do exemplo', lambda: _perto(rr([0, 2, 3, 1], _graus), 1 / 3))
        _checar('B ganha nas três métricas', lambda: all(b > a for a, b in zip(tabela['A'], tabela['B'], strict=True)))
        _checar('tabela confere', lambda: np.allclose(tabela['A'], [${medidas.busca.A.join(', ')}], atol=0.002))
      `,
    },
    {
      titulo: 'A diferença é real? Bootstrap pareado',
      enunciado: html`
        <p>
          B ganhou na média. Com outras 300 perguntas, ganharia de novo? O bootstrap imita essa repetição:
          sorteia 300 perguntas das que você tem, com repetição, e refaz a média. Como A e B responderam às
          mesmas perguntas, o que se sorteia é a diferença em cada uma. Crie:
        </p>
        <ul>
          <li>
            <strong><code>dif</code></strong>: um array do numpy com o nDCG@5 de B menos o de A em cada
            pergunta;
          </li>
          <li>
            <strong><code>ic</code></strong>: o intervalo de 95% da diferença média, um par com os percentis
            2,5 e 97,5 das médias de 2.000 reamostragens;
          </li>
          <li>
            <strong><code>frac_b_melhor</code></strong>: a fração das reamostragens com média maior que 0.
          </li>
        </ul>
        <p>Sorteie com <code>rb</code>, que o código inicial já cria.</p>
      `,
      ...continuar(
        'rb = np.random.RandomState(0)',
        py`
          dif = np.array([ndcg5(p['B'], p['rel']) - ndcg5(p['A'], p['rel']) for p in P])
          medias = np.array([dif[rb.randint(0, 300, 300)].mean() for _ in range(2000)])
          ic = tuple(np.percentile(medias, [2.5, 97.5]))
          frac_b_melhor = np.mean(medias > 0)
          print(f'B − A em nDCG@5: {dif.mean():+.3f} (IC de 95%: {ic[0]:+.3f} a {ic[1]:+.3f});',
                f'positiva em {frac_b_melhor:.1%} das reamostragens')
        `,
      ),
      dica: 'rb.randint(0, 300, 300) sorteia 300 posições, e dif[posicoes].mean() é a média de uma reamostragem.',
      verificacao: py`
        ${REF}
        _checar('300 diferenças', lambda: len(dif) == 300)
        _checar('o intervalo não inclui zero', lambda: min(ic) > 0)
        _checar('a média está dentro do intervalo', lambda: min(ic) < np.mean(dif) < max(ic))
        _checar('dif, ic e frac_b_melhor conferem',
                lambda: _perto(np.mean(dif), ${medidas.ganho.media}, 0.001)
                and np.allclose(ic, [${medidas.ganho.ic.join(', ')}], atol=0.006) and 0.98 < frac_b_melhor <= 1)
      `,
    },
    {
      titulo: 'Quantas perguntas bastam',
      enunciado: html`
        <p>
          Escrever 300 perguntas com gabarito dá trabalho. Com menos, a conclusão seria a mesma? Crie
          <strong><code>ic_por_n</code></strong>, um dicionário de n para o intervalo de 95% da diferença média
          usando só as n primeiras perguntas, com n = 50, 150 e 300. Faça 2.000 reamostragens para cada n, nessa
          ordem, todas com <code>rn</code>, que o código inicial já cria.
        </p>
        <p>
          A largura do intervalo cai com √n. De 50 para 300 perguntas, espera-se que ela fique √6 ≈ 2,4 vezes
          menor. A razão que você vai medir não é exatamente essa, porque as 50 primeiras perguntas variam um
          pouco menos que o conjunto todo.
        </p>
      `,
      ...continuar(
        'rn = np.random.RandomState(1)',
        py`
          ic_por_n = {}
          for n in (50, 150, 300):
              medias_n = [dif[:n][rn.randint(0, n, n)].mean() for _ in range(2000)]
              ic_por_n[n] = tuple(np.percentile(medias_n, [2.5, 97.5]))
          for n, (de, ate) in ic_por_n.items():
              print(f'n = {n:>3}: IC de {de:+.3f} a {ate:+.3f} (largura {ate - de:.3f})')
        `,
      ),
      dica: 'É a conta da etapa anterior com dif[:n] no lugar de dif e n posições sorteadas no lugar de 300.',
      verificacao: py`
        ${REF}
        _checar('com 50 perguntas, inconclusivo', lambda: ic_por_n[50][0] < 0 < ic_por_n[50][1])
        _checar('com 300, conclusivo', lambda: ic_por_n[300][0] > 0)
        _largura = lambda n: ic_por_n[n][1] - ic_por_n[n][0]
        _checar('6 vezes mais perguntas, intervalo umas 2 vezes mais estreito',
                lambda: 1.8 < _largura(50) / _largura(300) < 3.2)
        _checar('ic_por_n confere', lambda: np.allclose(ic_por_n[300], [${medidas.icPorN[300].join(', ')}], atol=0.006))
        _checar('ic_por_n confere com n = 50: são as 50 primeiras perguntas',
                lambda: np.allclose(ic_por_n[50], [${medidas.icPorN[50].join(', ')}], atol=0.015))
      `,
    },
    {
      titulo: 'Avaliar a resposta: EM e F1',
      enunciado: html`
        <p>
          Agora, as respostas. <code>gerar_respostas()</code> devolve 400, cada uma com a
          <code>resposta</code> do RAG, o <code>gabarito</code>, o <code>tipo</code> e <code>correta</code>, o
          veredito de uma pessoa (1 certa, 0 errada). Para o gabarito "30 dias", a resposta pode ser
          <code>exata</code> ("30 dias"), <code>longa</code> ("o prazo e de 30 dias contados da compra"),
          <code>por extenso</code> ("trinta dias") ou <code>errada</code>. As três primeiras estão certas.
        </p>
        <p>
          Dois critérios automáticos tentam adivinhar o veredito. O <strong>EM</strong> (<em>exact match</em>)
          aprova a resposta idêntica ao gabarito. O outro aprova quando o <strong>F1</strong> das palavras é
          pelo menos 0,5. Crie:
        </p>
        <ul>
          <li>
            <strong><code>f1(resposta, gabarito)</code></strong>: separe os textos nos espaços e conte as
            palavras em comum (a que se repete conta tantas vezes quantas aparece nos dois). A precisão divide
            essa conta pelas palavras da resposta; o recall, pelas do gabarito. O F1 é 2 × precisão × recall ÷
            (precisão + recall), ou 0 se não há palavra em comum;
          </li>
          <li>
            <strong><code>concorda</code></strong>: um dicionário com as chaves <code>'EM'</code> e
            <code>'F1 ≥ 0,5'</code>, com a fração das respostas em que cada critério dá o mesmo veredito que a
            pessoa;
          </li>
          <li>
            <strong><code>por_tipo</code></strong>: um dicionário que leva cada tipo (<code>exata</code>,
            <code>longa</code>, <code>por extenso</code> e <code>errada</code>) à tupla com as mesmas duas frações, só
            entre as respostas dele.
          </li>
        </ul>
      `,
      ...continuar(
        ABRIR_RESPOSTAS,
        py`
          def f1(resposta, gabarito):
              a, b = resposta.split(), gabarito.split()
              comuns = sum(min(a.count(palavra), b.count(palavra)) for palavra in set(a))
              if comuns == 0:
                  return 0.0
              precisao, recall = comuns / len(a), comuns / len(b)
              return 2 * precisao * recall / (precisao + recall)

          tipos = np.array([x['tipo'] for x in R])
          em_ok = np.array([(x['resposta'] == x['gabarito']) == x['correta'] for x in R])
          f1_ok = np.array([(f1(x['resposta'], x['gabarito']) >= 0.5) == x['correta'] for x in R])

          concorda = {'EM': em_ok.mean(), 'F1 ≥ 0,5': f1_ok.mean()}
          por_tipo = {tipo: (em_ok[tipos == tipo].mean(), f1_ok[tipos == tipo].mean())
                      for tipo in ('exata', 'longa', 'por extenso', 'errada')}
          print({criterio: f'{valor:.1%}' for criterio, valor in concorda.items()})
          for tipo, (em, f) in por_tipo.items():
              print(f'{tipo:>12}: EM concorda {em:.0%}; F1 concorda {f:.0%}')
        `,
      ),
      dica: 'Guarde, para cada critério, um array que diz em quais respostas ele concordou com a pessoa. A média dele é a fração; com tipos == tipo você escolhe só as respostas de um tipo.',
      verificacao: py`
        ${REF}
        _checar('f1 de exemplos',
                lambda: _perto(f1('30 dias', '30 dias'), 1) and _perto(f1('trinta dias', '30 dias'), 0.5)
                and f1('x', 'y') == 0)
        _checar('o EM erra todas as respostas longas e por extenso',
                lambda: por_tipo['longa'][0] == 0 and por_tipo['por extenso'][0] == 0)
        _checar('o F1 também falha num tipo', lambda: min(f for _, f in dict(por_tipo).values()) < 0.7)
        _checar('concorda confere',
                lambda: _perto(concorda['EM'], np.mean([x['tipo'] in ('exata', 'errada') for x in _gerar_respostas()]), 0.005)
                and _perto(concorda['F1 ≥ 0,5'], 0.7825, 0.003))
        _checar('f1 confere com textos de tamanhos diferentes',
                lambda: _perto(f1('o prazo e de 30 dias contados da compra', '30 dias'), 4 / 11, 0.006)
                and _perto(f1('dias dias e', 'dias dias dias dias'), 4 / 7, 0.006)
                and _perto(f1('dias dias dias dias', 'dias dias e'), 4 / 7, 0.006))
      `,
    },
    {
      titulo: 'Fidelidade por afirmações',
      enunciado: html`
        <p>
          Uma resposta pode acertar o prazo e inventar o resto. Por isso se confere cada afirmação dela no
          contexto que a busca trouxe. Em <code>R</code>, <code>afirmacoes</code> diz quantas a resposta faz, e
          <code>sem_apoio</code>, quantas delas não estão no contexto.
        </p>
        <div class="formula">fidelidade<br>= 1 − sem apoio ÷ afirmações</div>
        <p>Crie:</p>
        <ul>
          <li><strong><code>fidelidade</code></strong>: um array do numpy com a de cada resposta;</li>
          <li><strong><code>media_fid</code></strong>: a média dela;</li>
          <li>
            <strong><code>certas_com_invencao</code></strong>: entre as respostas que a pessoa marcou como certas,
            a fração que tem pelo menos uma afirmação sem apoio.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: "np.mean([x['sem_apoio'] > 0 for x in R if …]) calcula a fração só entre as respostas que passam pela condição.",
      codigo: py`
        fidelidade = np.array([1 - x['sem_apoio'] / x['afirmacoes'] for x in R])
        media_fid = fidelidade.mean()
        certas_com_invencao = np.mean([x['sem_apoio'] > 0 for x in R if x['correta']])
        print(f'fidelidade média {media_fid:.2f}; {certas_com_invencao:.0%} das respostas certas inventam alguma coisa')
      `,
      verificacao: py`
        ${REF}
        _checar('fidelidade entre 0 e 1', lambda: min(fidelidade) >= 0 and max(fidelidade) <= 1)
        _checar('respostas certas também inventam', lambda: 0.05 < certas_com_invencao < 0.3)
        _R = _gerar_respostas()
        _certas = np.array([x['correta'] for x in _R]) == 1
        _fid = lambda quais: np.asarray(fidelidade)[quais]
        _checar('as erradas têm fidelidade menor', lambda: _fid(~_certas).mean() < _fid(_certas).mean())
        _checar('fidelidade, media_fid e certas_com_invencao conferem',
                lambda: np.allclose(fidelidade, [1 - x['sem_apoio'] / x['afirmacoes'] for x in _R], atol=0.005)
                and _perto(media_fid, np.mean(fidelidade), 0.005)
                and _perto(certas_com_invencao, np.mean(_fid(_certas) < 1), 0.005))
      `,
    },
    {
      titulo: 'O juiz LLM contra o humano',
      enunciado: html`
        <p>
          Um LLM pode corrigir as respostas no lugar da pessoa. <code>juiz(x)</code> recebe um item de
          <code>R</code> e devolve 1 (certa) ou 0 (errada). Antes de confiar nele, compare os vereditos com os de
          <code>humano</code>. Como os dois aprovam a maioria das respostas, parte da concordância viria de
          graça. O <strong>kappa</strong> desconta essa parte:
        </p>
        <div class="formula">
          κ = (concordância − esperada)<br />÷ (1 − esperada)<br />esperada = p<sub>h</sub>·p<sub>j</sub> + (1 −
          p<sub>h</sub>)(1 − p<sub>j</sub>)
        </div>
        <p>
          Aqui, p<sub>h</sub> é a fração das respostas que a pessoa aprovou e p<sub>j</sub>, a que o juiz
          aprovou. Crie:
        </p>
        <ul>
          <li><strong><code>J</code></strong>: um array do numpy com o veredito do juiz para cada resposta;</li>
          <li><strong><code>acerto_juiz</code></strong>: a fração em que ele concorda com a pessoa;</li>
          <li><strong><code>kappa</code></strong>: o kappa entre os dois;</li>
          <li>
            <strong><code>acerto_por_tipo</code></strong>: um dicionário que leva cada tipo à fração em que o juiz
            concorda com a pessoa.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'J == np.array(humano) diz em quais respostas os dois concordam. O array tipos, da etapa 4, separa por tipo.',
      codigo: py`
        J = np.array([juiz(x) for x in R])
        juiz_ok = J == np.array(humano)
        acerto_juiz = juiz_ok.mean()

        p_h, p_j = np.mean(humano), J.mean()
        esperada = p_h * p_j + (1 - p_h) * (1 - p_j)
        kappa = (acerto_juiz - esperada) / (1 - esperada)

        acerto_por_tipo = {tipo: juiz_ok[tipos == tipo].mean() for tipo in por_tipo}
        print(f'juiz concorda com o humano em {acerto_juiz:.1%}; kappa {kappa:.2f}')
        print({tipo: f'{valor:.0%}' for tipo, valor in acerto_por_tipo.items()})
      `,
      verificacao: py`
        ${REF}
        _checar('o juiz concorda bem mais que o EM',
                lambda: acerto_juiz > np.mean([x['tipo'] in ('exata', 'errada') for x in _gerar_respostas()]) + 0.1)
        _checar('kappa abaixo da concordância bruta', lambda: 0.5 < kappa < acerto_juiz)
        _checar('o juiz é generoso: erra mais nas erradas que nas exatas',
                lambda: acerto_por_tipo['errada'] < acerto_por_tipo['exata'] - 0.2)
        _checar('kappa e acerto_por_tipo conferem',
                lambda: _perto(kappa, ${medidas.juiz.kappa}, 0.011)
                and _perto(acerto_por_tipo['errada'], ${medidas.porTipo.errada[2]}, 0.011))
      `,
    },
    {
      titulo: 'O viés de posição',
      enunciado: html`
        <p>
          Outro jeito de julgar é mostrar duas respostas e perguntar qual é a melhor.
          <code>juiz_par(q1, q2, semente)</code> recebe a qualidade de cada uma, na ordem em que são mostradas, e
          devolve 1 ou 2, a posição da escolhida. O código inicial cria <code>pares</code>, com 500 pares de
          qualidades. Julgue cada par duas vezes, <code>juiz_par(q1, q2, i)</code> e
          <code>juiz_par(q2, q1, i)</code>, em que i é o número do par, contado de 0. Crie:
        </p>
        <ul>
          <li>
            <strong><code>inconsistente</code></strong>: a fração dos pares em que o juiz escolhe a mesma posição
            nas duas ordens, ou seja, muda de ideia quando a ordem muda;
          </li>
          <li>
            <strong><code>acerto_uma_ordem</code></strong>: a fração em que, só na primeira ordem, ele escolhe a
            resposta de maior qualidade;
          </li>
          <li>
            <strong><code>acerto_duas_ordens</code></strong>: a mesma fração, só entre os pares em que ele não muda
            de ideia;
          </li>
          <li>
            <strong><code>empates</code></strong>: a fração dos pares que ficaram fora dessa última conta.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          rp = np.random.RandomState(5)
          pares = [(rp.rand(), rp.rand()) for _ in range(500)]
        `,
        py`
          ida = np.array([juiz_par(q1, q2, i) for i, (q1, q2) in enumerate(pares)])
          volta = np.array([juiz_par(q2, q1, i) for i, (q1, q2) in enumerate(pares)])
          certo = (ida == 1) == np.array([q1 > q2 for q1, q2 in pares])
          consistente = ida != volta

          inconsistente = np.mean(ida == volta)
          acerto_uma_ordem = certo.mean()
          acerto_duas_ordens = certo[consistente].mean()
          empates = 1 - consistente.mean()
          print(f'muda de ideia ao trocar a ordem: {inconsistente:.0%}')
          print(f'acerto numa ordem só: {acerto_uma_ordem:.1%}; nas duas ordens, entre os consistentes:',
                f'{acerto_duas_ordens:.1%} ({empates:.0%} viram empate)')
        `,
      ),
      dica: 'Se o juiz prefere mesmo a primeira resposta, ele diz 1 numa ordem e 2 na outra. Dizer 1 nas duas é mudar de ideia.',
      verificacao: py`
        ${REF}
        _checar('o juiz muda de ideia em mais de 20% dos pares', lambda: inconsistente > 0.2)
        _checar('julgar nas duas ordens acerta mais', lambda: acerto_duas_ordens > acerto_uma_ordem + 0.05)
        _checar('os empates são os inconsistentes', lambda: _perto(empates, inconsistente))
        _checar('acerto_uma_ordem e acerto_duas_ordens conferem',
                lambda: _perto(acerto_uma_ordem, ${medidas.pares.umaOrdem}, 0.011)
                and _perto(acerto_duas_ordens, ${medidas.pares.duasOrdens}, 0.011))
      `,
    },
    {
      titulo: 'Auditar o juiz e corrigir a taxa',
      enunciado: html`
        <p>
          O juiz aprovou mais respostas do que devia. Rotular todas à mão resolveria, mas é caro. Uma auditoria
          rotula só uma amostra: aqui, 120 respostas sorteadas sem repetição, cujas posições estão em
          <code>amostra</code>. Nela se medem a <strong>sensibilidade</strong>, a fração das respostas certas que
          o juiz aprovou, e a <strong>especificidade</strong>, a fração das erradas que ele reprovou. Com as duas
          se corrige a taxa de aprovação p<sub>j</sub> do juiz:
        </p>
        <div class="formula">
          p<sub>corrigida</sub> = (p<sub>j</sub> + espec. − 1)<br />÷ (sens. + espec. − 1)
        </div>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>sens</code></strong> e <strong><code>espec</code></strong>: as duas medidas, só com as
            respostas da amostra;
          </li>
          <li><strong><code>p_juiz</code></strong>: a fração das 400 respostas que o juiz aprovou;</li>
          <li><strong><code>p_corrigida</code></strong>: essa taxa corrigida pela fórmula;</li>
          <li>
            <strong><code>p_real</code></strong>: a fração das 400 que a pessoa marcou como certa. Numa auditoria de
            verdade, ninguém teria esse número; aqui ele serve para conferir a correção.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          ra = np.random.RandomState(7)
          amostra = ra.choice(len(R), 120, replace=False)
        `,
        py`
          rotulos, vereditos = np.array(humano)[amostra], J[amostra]
          sens = vereditos[rotulos == 1].mean()
          espec = 1 - vereditos[rotulos == 0].mean()

          p_juiz, p_real = J.mean(), np.mean(humano)
          p_corrigida = (p_juiz + espec - 1) / (sens + espec - 1)
          print(f'na auditoria de 120: sensibilidade {sens:.2f}, especificidade {espec:.2f}')
          print(f'o juiz aprova {p_juiz:.1%}; corrigido {p_corrigida:.1%}; a taxa real é {p_real:.1%}')
        `,
      ),
      dica: 'np.array(humano)[amostra] e J[amostra] são os rótulos e os vereditos das 120 respostas, na mesma ordem.',
      verificacao: py`
        ${REF}
        _checar('120 respostas auditadas', lambda: len(amostra) == 120)
        _checar('o juiz superestima a taxa de acerto', lambda: p_juiz > p_real)
        _checar('a correção chega mais perto do real', lambda: abs(p_corrigida - p_real) < abs(p_juiz - p_real))
        _checar('sens, espec, p_corrigida e p_real conferem',
                lambda: np.allclose([sens, espec, p_corrigida, p_real], [
                    ${medidas.auditoria.sensibilidade}, ${medidas.auditoria.especificidade},
                    ${medidas.auditoria.corrigida}, ${medidas.auditoria.real}], atol=0.011))
      `,
    },
  ],
});
