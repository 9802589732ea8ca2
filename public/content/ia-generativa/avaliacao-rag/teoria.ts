/*
 * Builds the HTML of the lesson, mixing fixed prose with numbers measured in the guided project
 * and numbers from the worked example. Small values used in the formulas are computed once at
 * import, and the page itself is assembled when its function is called, together with the three
 * figures. Project numbers come from the shared measures, and example numbers from the same
 * functions that the figures use, so text and drawing agree. Several sentences interpret those
 * numbers in fixed words, and these have to be read again when the measures change.
 */
import { comSinal, formatar, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/avaliacao-rag';
import { figuraIntervalos, figuraPesos, figuraRanking, noExemplo, pesoDaPosicao } from './figuras';

/**
 * Several of these values are plain tuples whose meaning depends on position. In the template, the
 * gain interval is read as lower end then upper end, and each answer type as exact match, F1 and
 * judge. The spread of the repeated audits, read directly from the measures, goes lower end,
 * median, upper end. Changing an order in the project would leave the types intact and put the
 * wrong number in a sentence.
 */
const { busca, ganho, porTipo, juiz, pares, auditoria } = medidas;

/**
 * The cells have no names: the first value lands under Recall@5, the second under MRR and the
 * third under nDCG@5, purely by their order in the measures. A new metric in the tuple therefore
 * needs a new heading in the table, and a reordering needs the headings moved too. Three decimals
 * are used because the gain between versions is also quoted with three, so a reader can subtract
 * one row from the other, up to rounding.
 */
const linhaDaVersao = (versao: 'A' | 'B', nome: string) => html`
  <tr>
    <th>${nome}</th>
    ${busca[versao].map((valor) => `<td>${formatar(valor, 3)}</td>`)}
  </tr>
`;

/**
 * Each cell is the share of answers of that type in which a corrector agreed with the person, not
 * the share it approved. The difference shows in the row of wrong answers, where agreeing means
 * rejecting: if the judge agreed on 80% of them, it approved the other 20%. That is why the text
 * below the table obtains the judge's approval of wrong answers as 1 minus the third value. The
 * key is typed from the measures, so a misspelt type does not compile.
 */
const linhaDoTipo = (tipo: keyof typeof porTipo, exemplo: string) => html`
  <tr>
    <th>${exemplo}</th>
    ${porTipo[tipo].map((valor) => `<td>${porcento(valor)}</td>`)}
  </tr>
`;

// A conta do kappa no texto usa a concordância esperada com duas casas, para que o leitor consiga refazê-la.
const [pHumano, pJuiz] = [auditoria.real, auditoria.juiz];
/**
 * Two raters agree by chance when both approve or both reject, hence the sum of two products. With
 * illustrative rates of 0.7 and 0.8 it is 0.56 + 0.06 = 0.62; multiplying by 100, rounding and
 * dividing back keeps two decimals. The rounded value appears in the text as the number subtracted
 * and inside the divisor. The kappa printed after it comes from the measures and not from this
 * constant, so the two have to match at the precision shown.
 */
const esperada = Math.round(100 * (pHumano * pJuiz + (1 - pHumano) * (1 - pJuiz))) / 100;

/**
 * This is how far the judge is from answering at random. With illustrative values of 0.95 for
 * sensitivity and 0.80 for specificity it is 0.75. When the two add up to 1, the judge approves
 * right and wrong answers at the same rate, the result is 0 and the division below has no finite
 * value. When they add up to less than 1, it turns negative. The correction needs it clearly above
 * zero, since a small divisor magnifies the noise of the audit.
 */
const denominador = auditoria.sensibilidade + auditoria.especificidade - 1;
/**
 * The judge's rate mixes right answers it approved with wrong ones it let through: rate = sens × p
 * + (1 − spec) × (1 − p). Solving for p gives this line. With a rate of 0.75, sensitivity 0.95 and
 * specificity 0.80, also illustrative, it is 0.55 ÷ 0.75 ≈ 0.73. Nothing limits the result to the
 * range from 0 to 1: a rate below 1 − spec gives a negative number. It closes the formula on the
 * page, while the sentence after it quotes the corrected rate stored in the measures.
 */
const corrigidaCurta = (auditoria.juiz + auditoria.especificidade - 1) / denominador;

// A resposta longa tem 9 palavras, e as 2 do gabarito estão nela.
const precisaoDaLonga = 2 / 9;
/**
 * The general form is 2 × P × R ÷ (P + R). Recall is 1 here because both reference words are in
 * the answer, so R disappears from the product and becomes the 1 in the divisor. The sum is 0.444
 * ÷ 1.222 ≈ 0.36, below the 0.5 cut, and a right answer is rejected. By contrast, "15 dias"
 * against "30 dias" has precision and recall of 1/2, so F1 is 0.5 and passes. If the example
 * stopped containing a reference word, this shortcut would no longer hold.
 */
const f1DaLonga = (2 * precisaoDaLonga) / (precisaoDaLonga + 1);

/**
 * Uses the same function and the same cut as the ranking figure, so the list of results below the
 * drawing repeats its numbers: recall 1 ÷ 2 = 0.5 and precision 1 ÷ 3 ≈ 0.33. The fractions beside
 * them in the text are written by hand, and so is the 0.5 of the RR, which does not depend on k as
 * long as the first relevant chunk stays in position 2 and inside the cut.
 */
const emK3 = noExemplo(3);
/**
 * With k = 3, position 2 is the only relevant one inside the cut, so the whole sum has a single
 * term: gain 1 times 1/log₂(3) ≈ 0.631. Position 4 is relevant but is left out, and positions 1
 * and 3 have gain 0. This is written for that arrangement; a different relevance list or cut needs
 * other terms here.
 */
const dcg = pesoDaPosicao(2);
/**
 * The best order would put the two relevant chunks first, giving 1/log₂(2) + 1/log₂(3) ≈ 1 + 0.631
 * = 1.631. Three positions fit in the cut, but there are just two relevant chunks, so a third term
 * would add nothing. The text shows this division next to the nDCG computed by the metrics
 * function: 0.631 ÷ 1.631 ≈ 0.387. Both paths have to use the same discount, or the equation on
 * the page would not close.
 */
const dcgIdeal = pesoDaPosicao(1) + pesoDaPosicao(2);

/**
 * Text for display, not executed here. Python's single braces pass through untouched, but a dollar
 * sign before a brace would interpolate and a backtick would end the template. The \n sequences
 * must reach the reader as backslash and n, since a real line break would split the quoted Python
 * strings. In the listing, questions without relevant chunks are counted apart, so recall and MRR
 * average over the same questions. An empty verdict, or one with no statements, is skipped because
 * the mean of an empty list is not a number.
 */
const AVALIAR_EM_PYTHON = py`
  # Para o seu computador: não roda aqui no app.
  # Conferido em dezembro de 2026, com um servidor local no lugar do provedor.
  # pip install anthropic pydantic numpy
  import json
  import anthropic
  import numpy as np
  from pydantic import BaseModel

  # Uma pergunta por linha: {"pergunta": "...", "relevantes": ["id1", "id2"], "gabarito": "..."}
  with open('golden.jsonl', encoding='utf-8') as arquivo:
      golden = [json.loads(linha) for linha in arquivo if linha.strip()]

  # 1. A busca: contas simples, sem LLM.
  def recall_em_k(ids, relevantes, k):
      if not relevantes:
          return None
      return len(set(ids[:k]) & set(relevantes)) / len(set(relevantes))

  def rr(ids, relevantes):
      return next((1 / posicao for posicao, id in enumerate(ids, start=1) if id in relevantes), 0)

  # 2. A resposta: um juiz que devolve sempre esta estrutura.
  class Afirmacao(BaseModel):
      texto: str
      justificativa: str  # vem antes da decisão, para o juiz pensar primeiro
      apoiada: bool

  class Veredito(BaseModel):
      afirmacoes: list[Afirmacao]
      responde_a_pergunta: bool

  RUBRICA = '''Separe a resposta em afirmações que possam ser conferidas uma a uma.
  Uma afirmação é apoiada só se o contexto diz a mesma coisa; não use o que você sabe.
  Justifique cada decisão com um trecho do contexto ou com o que falta nele.
  Por fim, diga se a resposta responde à pergunta feita.'''

  cliente = anthropic.Anthropic()  # lê a chave da variável ANTHROPIC_API_KEY

  def julgar(pergunta, contexto, resposta):
      mensagem = cliente.messages.parse(
          # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
          model='claude-opus-5-5',
          max_tokens=16000,
          system=RUBRICA,
          messages=[{'role': 'user', 'content': f'<pergunta>{pergunta}</pergunta>\n'
                                                f'<contexto>{contexto}</contexto>\n'
                                                f'<resposta>{resposta}</resposta>'}],
          output_format=Veredito,
      )
      return mensagem.parsed_output

  # 3. O golden set inteiro. As funções buscar e responder são do seu RAG.
  recalls, rrs, fidelidades, sem_relevantes = [], [], [], 0
  for item in golden:
      trechos = buscar(item['pergunta'], k=5)  # dicionários com id e texto
      resposta = responder(item['pergunta'], trechos)

      ids = [trecho['id'] for trecho in trechos]
      if item['relevantes']:
          recalls.append(recall_em_k(ids, item['relevantes'], 5))
          rrs.append(rr(ids, item['relevantes']))
      else:
          sem_relevantes += 1

      contexto = '\n\n'.join(trecho['texto'] for trecho in trechos)
      veredito = julgar(item['pergunta'], contexto, resposta)
      if veredito and veredito.afirmacoes:
          fidelidades.append(np.mean([a.apoiada for a in veredito.afirmacoes]))

  if recalls:
      print(f'recall@5 {np.mean(recalls):.3f}, MRR {np.mean(rrs):.3f}')
  if fidelidades:
      print(f'fidelidade {np.mean(fidelidades):.3f}')
  print('perguntas sem trecho relevante:', sem_relevantes)
`;

/**
 * Called each time the topic's text is read, and each call also redraws the three figures.
 * Conclusions in fixed words depend on the measures: that B wins on all three metrics, that six
 * times more questions halved the width, that the correction barely moved the rate. The first
 * formatted numbers show the rounding the reader needs to redo a sum, so changing decimals in one
 * place can break an equation beside it. Fidelity in the worked example is 2 supported statements
 * out of 3, about 0.67.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>Um <a href="#/ia-generativa/rag-fundamentos/teoria">RAG</a> busca trechos numa base e responde com eles. Avaliá-lo é responder a duas perguntas, em separado:</p>
  <ol>
    <li>
      <strong>A busca trouxe os trechos certos?</strong> As métricas são recall@k, precisão@k, MRR e nDCG.
    </li>
    <li>
      <strong>A resposta feita com eles é boa?</strong> As métricas são a fidelidade ao contexto, a relevância para a pergunta e a correção, comparada com uma resposta de referência.
    </li>
  </ol>
  <p>
    A separação importa porque o conserto é outro. Se a busca falha, mexa no chunking, no modelo de embedding, na
    busca híbrida ou no re-ranking. Se o trecho chegou e a resposta saiu errada, mexa no prompt, no modelo ou na
    montagem do contexto.
  </p>
  <p>
    A base de tudo é o <strong>golden set</strong>: perguntas reais, cada uma com os trechos relevantes marcados e,
    de preferência, uma resposta de referência. Benchmarks públicos, como o BEIR, comparam modelos de busca em
    geral. Eles não dizem como o seu sistema vai com os seus documentos.
  </p>

  <h2>Intuição</h2>
  <p><strong>Medir a busca.</strong> Para uma pergunta, a busca devolve uma lista de trechos em ordem:</p>
  <ul>
    <li>
      <strong>Recall@k:</strong> dos trechos relevantes, que parte está entre os k primeiros. É a principal métrica
      de um RAG: o modelo não tem como usar um trecho que não chegou.
    </li>
    <li>
      <strong>Precisão@k:</strong> dos k primeiros, que parte é relevante. Quando ela é baixa, o contexto leva ruído
      e tokens pagos à toa.
    </li>
    <li>
      <strong>RR</strong> (<em>reciprocal rank</em>): 1 ÷ a posição do primeiro relevante, ou 0 se nenhum veio. A
      média dele nas perguntas é o <strong>MRR</strong>.
    </li>
    <li>
      <strong>nDCG@k:</strong> soma o ganho de cada trecho, descontado por log₂(posição + 1), e divide pela melhor
      soma possível. Aceita graus de relevância, de 0 a 3 por exemplo, e vale 1 quando a ordem é a ideal.
    </li>
  </ul>
  <p class="destaque">
    <strong>E quando a base não tem a resposta?</strong> O recall seria 0 ÷ 0. Essa pergunta sai da média do recall
    e é avaliada à parte: o certo é o sistema dizer que não encontrou, em vez de inventar.
  </p>
  <p><strong>Medir a resposta.</strong> O Ragas, um framework aberto de avaliação, popularizou estas quatro:</p>
  <ul>
    <li>
      <strong>Fidelidade</strong> (<em>faithfulness</em>): das afirmações da resposta, que parte o contexto
      sustenta. É ela que mede a alucinação.
    </li>
    <li><strong>Relevância da resposta:</strong> se ela responde ao que foi perguntado.</li>
    <li><strong>Precisão do contexto:</strong> se os trechos úteis vieram antes dos inúteis.</li>
    <li>
      <strong>Recall do contexto:</strong> que parte da resposta de referência pode ser encontrada nos trechos.
    </li>
  </ul>
  <p>
    <strong>Quem corrige.</strong> Ler centenas de respostas a cada mudança é caro. Por isso se usa um
    <strong>juiz LLM</strong>: outro modelo, que recebe a pergunta, o contexto e a resposta, e dá o veredito. Ele
    também erra. Para errar menos:
  </p>
  <ul>
    <li>Escreva uma rubrica que diga o que conta como certo.</li>
    <li>Peça uma saída estruturada, com a justificativa antes de cada sim ou não.</li>
    <li>Prefira sim ou não, ou uma escala curta, a uma nota de 1 a 10.</li>
    <li>Compare o juiz com casos que você mesmo rotulou: 30 a 50 para começar, 50 a 100 antes de ele decidir algo.</li>
    <li>
      Conheça os vieses dele: prefere respostas longas, a que aparece primeiro numa comparação A × B (troque a
      ordem) e textos do próprio modelo.
    </li>
  </ul>

  <h2>Comparar duas versões com rigor</h2>
  <p>
    No projeto guiado deste tópico, uma loja tem um RAG em produção, a versão A, e uma candidata, a versão B. O
    golden set tem ${medidas.perguntas} perguntas com graus de relevância. Depois, ${medidas.respostas} respostas
    são corrigidas de três jeitos: por métricas automáticas, por um juiz LLM simulado e por uma pessoa. Os dados são
    simulados, e os números abaixo são os que o seu código vai imprimir.
  </p>

  <h3>Busca: a diferença precisa de intervalo</h3>
  <table>
    <tr>
      <th>Versão</th>
      <th>Recall@5</th>
      <th>MRR</th>
      <th>nDCG@5</th>
    </tr>
    ${linhaDaVersao('A', 'A (em produção)')} ${linhaDaVersao('B', 'B (nova)')}
  </table>
  <p>
    B ganha nas três métricas. Mas ganharia com outras perguntas? As duas versões responderam às mesmas, e isso
    permite um <strong><a href="#/estatistica/amostragem-intervalos/teoria">bootstrap</a> pareado</strong>: calcule a
    diferença B − A em cada pergunta, sorteie perguntas com
    repetição e refaça a média, milhares de vezes. O ganho em nDCG@5 foi de ${comSinal(ganho.media, 3)}, com
    intervalo de 95% de ${comSinal(ganho.ic[0], 3)} a ${comSinal(ganho.ic[1], 3)}, e ficou positivo em
    ${porcento(ganho.positivo, 1)} das reamostragens.
  </p>
  ${figuraIntervalos()}
  <p>
    O tamanho do golden set decide o que dá para concluir. O intervalo estreita com √n: com seis vezes mais
    perguntas, ficou com cerca de metade da largura. Algumas dezenas de perguntas pegam erros grosseiros. Escolher entre
    duas versões parecidas pede centenas.
  </p>

  <h3>Resposta: EM, F1 e o juiz</h3>
  <p>
    O <strong>EM</strong> (<em>exact match</em>) aprova a resposta idêntica à referência. O <strong>F1</strong> de
    palavras mede quanto as duas têm em comum. A tabela mostra em que parte das respostas de cada tipo os corretores concordaram com a pessoa. Os exemplos são para a referência "30 dias":
  </p>
  <table>
    <tr>
      <th>Tipo de resposta</th>
      <th>EM concorda com o humano</th>
      <th>F1 ≥ 0,5 concorda</th>
      <th>Juiz LLM concorda</th>
    </tr>
    ${linhaDoTipo('exata', 'Exata ("30 dias")')}
    ${linhaDoTipo('longa', 'Longa ("o prazo e de 30 dias contados da compra")')}
    ${linhaDoTipo('por extenso', 'Por extenso ("trinta dias")')} ${linhaDoTipo('errada', 'Errada ("15 dias")')}
  </table>
  <p>
    O EM reprova toda resposta certa escrita com outras palavras. O F1 reprova as longas, porque cada palavra a mais
    baixa a precisão. A resposta longa do exemplo tem 9 palavras e 2 em comum com "30 dias":
    <strong
      >precisão 2 ÷ 9 = ${formatar(precisaoDaLonga)}, recall 2 ÷ 2 = 1 e F1 = 2 × ${formatar(precisaoDaLonga)} × 1 ÷
      ${formatar(1 + precisaoDaLonga)} = ${formatar(f1DaLonga)}</strong
    >. E ele aprova algumas erradas: "15 dias" tem metade das palavras de "30 dias".
  </p>
  <p>
    O juiz entende as variações e concordou com a pessoa em ${porcento(juiz.concorda, 1)} das respostas. Mas é
    generoso: aprovou ${porcento(1 - porTipo.errada[2])} das erradas. O simulador foi feito assim para imitar um
    defeito dos juízes de verdade: uma frase completa convence mais, mesmo com o número errado.
  </p>

  <h3>Concordância além do acaso: o kappa</h3>
  <p>
    Dois avaliadores que aprovam quase tudo concordam muito, mesmo sem ler nada. O <strong>kappa</strong> desconta
    essa concordância de graça:
  </p>
  <div class="formula">
    κ = (concordância − esperada)<br />÷ (1 − esperada)<br />esperada = p<sub>h</sub>·p<sub>j</sub> + (1 −
    p<sub>h</sub>)(1 − p<sub>j</sub>)
  </div>
  <p>
    Aqui, p<sub>h</sub> é a fração que a pessoa aprovou e p<sub>j</sub>, a que o juiz aprovou. A pessoa aprovou
    ${porcento(pHumano, 1)} das respostas, e o juiz, ${porcento(pJuiz, 1)}. Ao acaso, concordariam em
    ${formatar(pHumano, 3)} × ${formatar(pJuiz, 3)} + ${formatar(1 - pHumano, 3)} × ${formatar(1 - pJuiz, 3)} ≈
    ${porcento(esperada)}. Por isso, os
    ${porcento(juiz.concorda, 1)} de concordância dão
    <strong
      >κ = (${formatar(juiz.concorda, 3)} − ${formatar(esperada)}) ÷ ${formatar(1 - esperada)} =
      ${formatar(juiz.kappa)}</strong
    >.
  </p>
  <p>
    O kappa também serve entre duas pessoas, e vale medi-lo antes. Se dois especialistas só chegam a κ = 0,7 entre
    si, nem um juiz perfeito chegaria a 1 com os dois.
  </p>

  <h3>O viés de posição</h3>
  <p>
    Outro uso do juiz é mostrar duas respostas e perguntar qual é a melhor. O juiz simulado, como os reais medidos
    por Zheng e colegas em 2023, escolhe demais a primeira. Ao trocar a ordem, ele
    <strong>mudou de ideia em ${porcento(pares.muda)} dos pares</strong>: em ${porcento(pares.sempreAPrimeira)} escolheu
    nas duas vezes quem vinha primeiro, e em ${porcento(pares.sempreASegunda)}, quem vinha depois. Sem viés, ele também
    mudaria de ideia, por indecisão entre respostas de qualidade próxima. Mas as duas frações seriam parecidas.
  </p>
  <p>
    Julgando numa ordem só, ele apontou a melhor resposta em ${porcento(pares.umaOrdem)} dos pares. A defesa é julgar nas
    duas ordens e chamar de empate o par em que ele muda de ideia. Nos pares que sobraram, ele acertou
    ${porcento(pares.duasOrdens)}.
  </p>

  <h3>Corrigir a taxa com uma auditoria</h3>
  <p>
    O juiz aprovou ${porcento(auditoria.juiz, 1)} das respostas, e a taxa real era ${porcento(auditoria.real, 1)}.
    Para corrigir isso sem rotular tudo, uma pessoa audita uma amostra. Com 120 respostas, ela estimou a
    <strong>sensibilidade</strong> do juiz (a fração das certas que ele aprovou, ${formatar(auditoria.sensibilidade)}) e a
    <strong>especificidade</strong> (a fração das erradas que ele reprovou, ${formatar(auditoria.especificidade)}). Aqui o
    caso positivo é a resposta certa. Quem conta as falhas, como a lição de
    <a href="#/ia-generativa/observabilidade/teoria">observabilidade</a>, troca os dois nomes de lugar, e a fórmula é a
    mesma. A correção é de
    Rogan e Gladen, que a criaram para exames médicos:
  </p>
  <div class="formula">
    p<sub>corrigida</sub> = (p<sub>juiz</sub> + espec. − 1)<br />÷ (sens. + espec. − 1)<br />=
    (${formatar(auditoria.juiz, 3)} + ${formatar(auditoria.especificidade)} − 1) ÷ ${formatar(denominador)} =
    ${formatar(corrigidaCurta)}
  </div>
  <p>
    Sem arredondar no meio da conta, dá ${porcento(auditoria.corrigida, 1)}. Desta vez a correção quase não saiu do
    lugar: só umas trinta respostas da amostra são erradas, e a especificidade medida nelas varia muito. Sorteamos mil
    outras auditorias. A mediana da taxa corrigida foi ${porcento(medidas.outrasAuditorias[1])}, em cima da real, mas 95%
    delas se espalharam de ${porcento(medidas.outrasAuditorias[0])} a ${porcento(medidas.outrasAuditorias[2])}. A
    correção tira o viés do juiz e traz o ruído da amostra.
  </p>
  <p>
    A rotina que funciona é
    esta: o juiz corrige tudo, pessoas auditam uma amostra sorteada de cada versão, e a taxa que se publica é a
    corrigida, com o intervalo dela.
  </p>

  <h3>Como montar a avaliação, por perguntas</h3>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Faça</th>
    </tr>
    <tr>
      <td>1. Sei se o erro é da busca ou da geração?</td>
      <td>Meça as duas em separado.</td>
    </tr>
    <tr>
      <td>2. O golden set distingue duas versões parecidas?</td>
      <td>Junte algumas centenas de perguntas, com casos difíceis.</td>
    </tr>
    <tr>
      <td>3. A diferença pode ser sorte?</td>
      <td>Compare pergunta a pergunta e mostre o intervalo.</td>
    </tr>
    <tr>
      <td>4. A métrica aceita uma resposta certa em outras palavras?</td>
      <td>Use um juiz com o critério escrito.</td>
    </tr>
    <tr>
      <td>5. O juiz concorda com as pessoas?</td>
      <td>Meça o κ, audite uma amostra e corrija a taxa.</td>
    </tr>
    <tr>
      <td>6. O juiz compara respostas em pares?</td>
      <td>Julgue nas duas ordens; se ele mudar de ideia, é empate.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Desde a primeira versão.</strong> Comece com 30 a 50 perguntas e cresça até algumas centenas, tiradas
      do uso real: logs, chamados, FAQ.
    </li>
    <li>
      <strong>Procure os casos difíceis:</strong> perguntas sem resposta na base, com negação, com códigos e números,
      que juntam dois trechos, ou vagas.
    </li>
    <li>
      <strong>Antes de cada mudança</strong> no chunking, no embedding, no prompt ou no top-k, rode o golden set nas
      duas versões. Olhe a média e também as perguntas que pioraram.
    </li>
    <li>
      <strong>Em produção,</strong> sorteie conversas reais, passe o juiz de fidelidade e acompanhe a tendência. O 👍
      e o 👎 dos usuários complementam.
    </li>
    <li>
      <strong>Guarde o golden set com o código,</strong> versionado, e separe uma parte que só se usa na avaliação
      final.
    </li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>Mostra se o erro está na busca ou na geração.</li>
        <li>Troca impressões por números que se comparam.</li>
        <li>Pega uma piora antes dos usuários.</li>
        <li>As métricas de busca são baratas e dão sempre o mesmo resultado.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>O golden set dá trabalho manual.</li>
        <li>O juiz custa chamadas e pode errar.</li>
        <li>Com poucas perguntas, as médias oscilam.</li>
        <li>Uma métrica boa não garante uma resposta útil.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Um cliente pergunta: "Qual o prazo para devolver um produto com defeito?". A busca traz cinco trechos, e dois
    são relevantes: o 2º, com o prazo de 90 dias, e o 4º, que manda levar o produto à assistência.
  </p>
  ${figuraRanking()}
  <div class="formula">
    recall@k = relevantes até k<br />÷ todos os relevantes<br />precisão@k = relevantes até k ÷ k<br />RR = 1 ÷ posição do 1º relevante<br />DCG@k = Σ ganho ÷ log₂(posição + 1)<br />nDCG@k = DCG@k ÷
    DCG ideal
  </div>
  <p>Com k = 3:</p>
  <ul>
    <li>recall@3 = 1 ÷ 2 = ${formatar(emK3.recall)}</li>
    <li>precisão@3 = 1 ÷ 3 ≈ ${formatar(emK3.precisao)}</li>
    <li>RR = 1 ÷ 2 = ${formatar(0.5)}</li>
    <li>
      nDCG@3 = ${formatar(dcg, 3)} ÷ ${formatar(dcgIdeal, 3)} ≈ ${formatar(emK3.ndcg)}. No DCG só conta a posição 2:
      1/log₂(3) ≈ ${formatar(dcg, 3)}. O ideal teria os dois relevantes nas posições 1 e 2: 1/log₂(2) + 1/log₂(3) ≈
      ${formatar(dcgIdeal, 3)}.
    </li>
  </ul>
  ${figuraPesos()}
  <p>
    Com k = 5, o recall chega a ${formatar(noExemplo(5).recall)}. Aqui, mandar cinco trechos ao modelo leva os dois
    relevantes; mandar três perde um deles. No laboratório deste tópico, você muda o k e os trechos relevantes e
    vê cada métrica reagir.
  </p>
  <p>
    <strong>E a resposta?</strong> Com os cinco trechos no contexto, o modelo escreveu: "O prazo é de 90 dias. Você pode levar o produto à assistência
    técnica. A troca é feita na hora pelo vendedor." São três afirmações. As duas primeiras estão no contexto; a
    terceira, não. A fidelidade é 2 ÷ 3 ≈ ${formatar(2 / 3)}, e a troca na hora é uma alucinação.
  </p>

  <h2>Como usar no código</h2>
  <p>
    O ciclo inteiro cabe num arquivo: as métricas de busca à mão e a fidelidade por um juiz com saída estruturada. O
    Ragas traz essas métricas prontas, mas a interface dele muda de uma versão para outra; conhecer as contas ajuda a
    conferir o que ele devolve.
  </p>
  ${codigo(AVALIAR_EM_PYTHON)}
  <p class="destaque">
    <strong>Antes de confiar no juiz,</strong> compare-o com respostas que você rotulou: 30 a 50 já mostram os
    erros grosseiros, e <a href="#/ia-generativa/avaliacao-llm/teoria">Avaliação de LLMs</a> pede de 50 a 100 para
    deixá-lo decidir. Prefira um modelo
    forte e diferente do que escreve as respostas. E guarde as justificativas: elas mostram onde a rubrica está
    ambígua.
  </p>

  <h2>Para ir além</h2>
  <p>Nas referências deste tópico:</p>
  <ul>
    <li>
      <strong>Juízes LLM:</strong> o estudo de Zheng e colegas (2023) mede quanto eles concordam com pessoas e os vieses de posição, de
      tamanho e a favor de si mesmos;
    </li>
    <li><strong>Métricas de RAG:</strong> o artigo do Ragas e a lista de métricas dele;</li>
    <li><strong>Busca:</strong> o BEIR, que mostra como o melhor método muda de um domínio para outro;</li>
    <li><strong>Concordância:</strong> o artigo de Jacob Cohen (1960) que criou o kappa.</li>
  </ul>
`;
