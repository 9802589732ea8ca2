/*
 * Builds the HTML of the lesson from one large template, filling it with measured numbers, tables,
 * figures and two code samples. Simulation results come from the project module and from the local
 * data, pass through the number formatters and land inside sentences, so the prose follows the
 * measurements wherever a value is interpolated. The two samples are fixed strings made when the
 * module loads, while the page itself is put together on each call. No state is kept between
 * calls. Some sentences carry totals worked out by hand from the same measurements, and these do
 * not follow a change by themselves.
 */
import { formatar, p1, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/engenharia-prompt';
import { planoDeSaude, repeticoes } from './dados';
import { figuraAnatomia, figuraAntesEDepois, figuraVersoes } from './figuras';

/**
 * Expects the pair already ordered, lowest first: nothing is sorted here, so a swapped pair would
 * read as a falling range. It returns only the two ends joined by "a", and the sentence around it
 * has to supply the "de" in front, as the paragraph about the v5 examples does for both of its
 * ranges. Each end is formatted and rounded separately, so two close values can show as the same
 * percentage.
 */
const deAte = ([menor, maior]: readonly [number, number]) => `${porcento(menor)} a ${porcento(maior)}`;

/**
 * The numbering matters beyond this string. The question is about an emergency one day after
 * signing, document 2 gives the 24-hour waiting period, and the model answer quoted later in the
 * lesson therefore ends with [2]. Reordering or renumbering the documents would leave that
 * citation pointing at the wrong rule. The rules sit in the system part because they hold for
 * every question, and the documents come before the question, which is the order the lesson
 * recommends. Tags are written with raw angle brackets here, while the prose of the lesson writes
 * them as entities.
 */
const PROMPT_REVISTO = `[sistema]
Você é o assistente de dúvidas do plano de saúde Vida Plena.
- Use só o que está em <documentos>.
- Responda em até 3 frases, em português simples.
- Cite o número do documento usado, como [2].
- Se não estiver nos documentos, diga: "Não encontrei essa informação. Posso te transferir para um atendente?"

[usuário]
<documentos>
<documento id="1">Consultas eletivas: carência de 30 dias.</documento>
<documento id="2">Urgência e emergência: carência de 24 horas.</documento>
</documentos>
<pergunta>Contratei ontem. Posso ir ao pronto-socorro hoje?</pergunta>`;

/**
 * Python shown to the reader as text. Its braces survive because only a dollar sign followed by a
 * brace interpolates in a template literal, so an edit must not introduce that pair. Each \n has
 * to reach the page as two characters, since a real line break would split a quoted Python string.
 * Escaping turns a typed </documentos> into &lt;/documentos&gt;, so input cannot end its block
 * early; quotes stay as they are because the text sits between tags, not in an attribute. The test
 * compares in lower case and needs 90%: 54 of 60 passes, 53 does not. It divides by the case
 * count, so the golden file needs at least one case.
 */
const ASSISTENTE = py`
  # Para o seu computador: não roda aqui no app.
  # Conferido em dezembro de 2026, com um servidor local no lugar do provedor.
  # pip install anthropic pytest; a chave vai em ANTHROPIC_API_KEY.
  import json
  from html import escape
  from pathlib import Path

  import anthropic

  VERSAO = 'atendimento-v3'
  SISTEMA = Path(f'prompts/{VERSAO}.txt').read_text(encoding='utf-8')
  cliente = anthropic.Anthropic()

  def responder(pergunta, documentos):
      # Com escape, um texto de fora não consegue fechar uma tag.
      blocos = ''.join(f'<documento id="{i}">{escape(d, quote=False)}</documento>\n'
                       for i, d in enumerate(documentos, start=1))
      mensagem = (f'<documentos>\n{blocos}</documentos>\n'
                  f'<pergunta>{escape(pergunta, quote=False)}</pergunta>')
      # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
      resposta = cliente.messages.create(
          model='claude-sonnet-5-5', max_tokens=4096, system=SISTEMA,
          messages=[{'role': 'user', 'content': mensagem}])
      return ''.join(b.text for b in resposta.content if b.type == 'text')

  def test_regressao():
      # Cada linha: {"pergunta": "...", "documentos": ["..."], "esperado": "24 horas"}
      with open('golden.jsonl', encoding='utf-8') as arquivo:
          casos = [json.loads(linha) for linha in arquivo if linha.strip()]
      acertos = sum(c['esperado'].lower() in responder(c['pergunta'], c['documentos']).lower()
                    for c in casos)
      assert acertos / len(casos) >= 0.9, f'{VERSAO}: {acertos} de {len(casos)}'
`;

/**
 * Takes no arguments and works synchronously, so the topic's getter can return its result
 * directly. The figure functions and table builders run while the template is being evaluated, in
 * page order, and their output goes in where they are called. An exception in any of them would
 * stop the whole lesson, not just its own section. The text depends only on imported values and
 * the constants above, so a different result has to come from those, not from the caller.
 */
export function teoria(): string {
  // Order carries meaning in several of these values. In v3ContraV4, soPrimeira counts items only
  // v3 got right and soSegunda items only v4 got right, matching the "v3 × v4" row of the table.
  // McNemar's test looks at those two counts alone, and their difference is the net gain: the 12.7
  // points quoted in the cost section are 38 items of 300. In intervaloDaV4, position 0 is the
  // lower end and 1 the upper; 253 right answers of 300 give a Wilson interval of about 79.8% to
  // 88.0%. Other measurements, such as the costs, are read from medidas where they are used.
  const {
    acuracia,
    intervaloDaV4,
    v3ContraV4,
    pDeV2ContraV3,
    cincoExecucoes,
    dificeis,
    cobranca,
    outrasCategorias,
  } = medidas;
  // These belong to the invented health-plan example, not to the 300-complaint simulation, and
  // must not be mixed with the measurements above. The question count appears twice in the closing
  // paragraph, once as the size of the set and once in the warning that it suffices only for a
  // large jump. Reading both from one value keeps them equal.
  const { perguntas, corretas, tokens } = planoDeSaude;
  // Each row holds a label, the input tokens as display text, and the key used to look up
  // accuracy, monthly cost and cost per thousand right answers. The tokens are not used in any
  // calculation here, which is why '5 × 475' can stand in that column; changing them alone would
  // leave the costs as they were. The const assertion keeps the third entry as literal keys, where
  // a plain array would widen them to string and lose the typed lookup. A trace for v3: 100,000
  // calls read 31.5 million tokens for US$ 94.50 and write 0.3 million for US$ 4.50, US$ 99 in
  // all.
  const custos = [
    ['v1', '180', 'v1'],
    ['v3', '315', 'v3'],
    ['v4', '475', 'v4'],
    ['v4, maioria de 5', '5 × 475', 'maioria'],
  ] as const;

  // Several figures in this template are typed, not interpolated, and must be redone when the
  // simulation changes. From v3 to v4, 160 more input tokens over 100,000 calls are 16 million
  // tokens, or US$ 48; 38 more right answers of 300 scale to about 12,700. Voting costs 5 × 147 =
  // US$ 735, so US$ 588 more. The 8 points between v2 and v3 are 24 items of 300 but about 5 of
  // 60, which is why the smaller set rarely detects them. The formula adds 0.138, 0.392 and 0.444
  // for three, four and five right calls, giving 97.3%.
  return html`
    <h2>O que é</h2>
    <p>
      Numa conversa, se o modelo entende errado, você explica de novo. Num sistema, não há ninguém para explicar. O mesmo
      prompt roda milhares de vezes, com entradas que você não controla, e quem lê a resposta é um programa.
    </p>
    <p>
      <strong>Engenharia de prompt</strong> é projetar a entrada do modelo para que a saída seja correta, estável e fácil de
      usar pelo resto do sistema. Em produção, o prompt é software: tem versão e tem teste. Em
      <em><a href="#/ml/prompts-features/teoria">Prompts para criar e avaliar features</a></em>,
      você viu as partes de um prompt de extração. Aqui o assunto é a arquitetura: onde vai cada parte, e como saber se uma
      mudança ajudou.
    </p>

    <h2>Intuição</h2>
    <p>
      Pense num colega competente no primeiro dia de trabalho. Ele escreve bem, mas não conhece a empresa nem os clientes. O
      que ele precisaria ler para fazer a tarefa é o que o prompt precisa dizer.
    </p>

    <h3>Sistema × usuário</h3>
    <ul>
      <li>
        A <strong>mensagem de sistema</strong>, ou prompt de sistema,
        leva as regras fixas, e o modelo é treinado para dar prioridade a ela. Na API
        da OpenAI, esse lugar é o campo <code>instructions</code> ou o papel <code>developer</code>.
      </li>
      <li>A <strong>mensagem do usuário</strong> leva a entrada desta chamada: a pergunta, a reclamação, os documentos.</li>
    </ul>
    <p>
      Separadas, as regras servem a todas as chamadas, e fica mais difícil um usuário reescrevê-las. Mais difícil, não
      impossível: a separação sozinha não é uma medida de segurança. Um texto que se faz passar por instrução é uma
      <em>injeção de prompt</em>, assunto da lição de <a href="#/ia-generativa/seguranca-producao/teoria">segurança, custo e deploy</a>.
    </p>

    <h3>Estrutura de um bom prompt</h3>
    <ol>
      <li><strong>Papel e objetivo:</strong> quem o modelo representa e para que serve a resposta.</li>
      <li><strong>Contexto:</strong> o que ele não tem como saber, como o público e os termos da empresa.</li>
      <li>
        <strong>Instruções claras e verificáveis.</strong> Diga o que fazer, e não só o que evitar. "Responda em até 3
        frases" dá para conferir; "não seja prolixo", não.
      </li>
      <li>
        <strong>Dados delimitados</strong> por tags no estilo XML, como <code>&lt;documentos&gt;</code> e
        <code>&lt;pergunta&gt;</code>. Elas mostram o que é material de leitura e o que é instrução.
      </li>
      <li><strong>Exemplos</strong>, quando o formato ou o critério é difícil de descrever.</li>
      <li><strong>O formato da saída</strong>, e o que responder em caso de dúvida.</li>
    </ol>
    <p class="destaque">
      A ordem importa. Documentos longos vêm antes; a pergunta e as instruções finais, depois deles. E o que se repete entre
      as chamadas fica no começo. É isso que permite o <strong>cache do prompt</strong>: o provedor reaproveita o
      processamento de um começo idêntico e cobra menos por ele.
    </p>

    <h3>Few-shot bem feito</h3>
    <p>Pôr no prompt algumas entradas já com a resposta certa chama-se <strong>few-shot</strong>. O modelo imita o que vê.</p>
    <ul>
      <li>
        <strong>Varie.</strong> Cubra as categorias e os casos difíceis. Três exemplos de cobrança ensinam a responder
        "cobrança".
      </li>
      <li><strong>Alterne as categorias.</strong> O último exemplo costuma pesar mais.</li>
      <li><strong>Use o formato exato da saída.</strong> Se o exemplo traz uma justificativa, a resposta também vai trazer.</li>
      <li><strong>Comece com dois a cinco.</strong> Cada exemplo custa tokens em todas as chamadas.</li>
    </ul>

    <h3>Raciocínio passo a passo</h3>
    <p>
      O modelo escreve um token de cada vez e lê o que já escreveu. Se as contas vêm antes da resposta, a resposta pode se
      apoiar nelas. Pedir esse rascunho (<em>chain-of-thought</em>, de Wei e colegas, 2022) ajuda em tarefas de várias etapas:
      aritmética, regras com exceções, comparação de opções. Peça o rascunho num bloco <code>&lt;raciocinio&gt;</code> e a
      conclusão em <code>&lt;resposta&gt;</code>, fácil de extrair.
    </p>
    <p>
      Os modelos de raciocínio já fazem isso por conta própria. Com eles, descreva o objetivo e os critérios de uma boa
      resposta, em vez de ditar os passos.
    </p>

    <h3>Encadeamento de prompts</h3>
    <p>
      Um prompt lê a reclamação, classifica e escreve a resposta. Quando o resultado sai ruim, qual das três coisas falhou?
      Divida-o numa cadeia: um prompt extrai os fatos, outro classifica, outro escreve. Cada um é mais simples, tem o seu
      teste e pode usar um modelo mais barato ou mais forte. Na lição de
      <a href="#/ia-generativa/agentes/teoria">agentes</a>, essas cadeias se chamam <em>workflows</em>.
    </p>

    <h3>Prompt como código</h3>
    <ul>
      <li><strong>Versione</strong> o prompt e registre, em cada chamada, a versão usada.</li>
      <li>Monte um <strong>golden set</strong>: entradas reais com a saída esperada, incluindo os casos difíceis.</li>
      <li>
        Rode nele um <strong>teste de regressão</strong> antes de trocar o prompt ou o modelo em produção. Ele mostra se o que
        funcionava continua funcionando.
      </li>
    </ul>

    <h2>O prompt como experimento</h2>
    <p>
      No projeto guiado, um modelo classifica 300 reclamações rotuladas em 4 categorias. Ele é <strong>simulado</strong>. Nós o
      programamos para acertar mais com definições e exemplos variados, sair do formato de vez em quando e variar entre
      execuções. O tamanho dos ganhos não diz nada sobre um modelo de verdade. O que você leva daqui é o jeito de medi-los.
    </p>
    ${figuraVersoes()}

    <h3>Formato: peça no prompt, confira no código</h3>
    <p>
      A v1 não diz como responder, e ${p1(medidas.foraDoFormato)} das respostas vieram em outras formas, como "Categoria:
      Cobranca." ou "A reclamação é sobre entrega, pelo que entendi.". Para um programa que compara textos, as duas são erros.
      A acurácia ficou em ${porcento(acuracia.v1)}.
    </p>
    <p>
      Normalizar no código, procurando o nome da categoria dentro da resposta, levou a ${p1(acuracia.normalizada)}. Pedir o
      formato no prompt levou a ${p1(acuracia.v2)}, porque o código não salva uma resposta que não cita categoria nenhuma. A
      vantagem é pequena: repetimos com ${repeticoes.total} golden sets, e ela apareceu em ${repeticoes.v2VenceNormalizada}.
      Faça as duas coisas, pois um modelo real desobedece de vez em quando. A lição de
      <a href="#/ia-generativa/saida-estruturada">saída estruturada</a> mostra como.
    </p>

    <h3>Cada versão com o seu intervalo</h3>
    <p>
      Outras 300 reclamações dariam outra acurácia. A margem é de uns ±4 pontos, um pouco mais nas versões que acertam menos.
      A v4 fez ${p1(acuracia.v4)}, e o <a href="#/estatistica/amostragem-intervalos">intervalo de Wilson</a> de 95% vai de
      ${p1(intervaloDaV4[0])} a ${p1(intervaloDaV4[1])}.
    </p>
    <p>
      Para comparar duas versões, aproveite que elas responderam aos mesmos itens. O
      <a href="#/estatistica/testes-tabelas/teoria"><strong>teste de McNemar</strong></a> é um
      teste pareado que olha só os desacordos. Se as versões fossem igualmente boas, cada desacordo seria um cara ou coroa. O
      p-valor é a chance de a moeda dar um placar tão desigual quanto o observado, ou mais.
    </p>
    <table class="tabela">
      <thead>
        <tr><th>Comparação</th><th>Só a primeira acertou</th><th>Só a segunda acertou</th><th>p</th></tr>
      </thead>
      <tbody>
        <tr>
          <td>v3 × v4, 300 itens</td><td>${v3ContraV4.soPrimeira}</td><td>${v3ContraV4.soSegunda}</td>
          <td>${formatar(v3ContraV4.p, 4)}</td>
        </tr>
        <tr><td>v2 × v3, 300 itens</td><td colspan="2">ganho de 8 pontos</td><td>${formatar(pDeV2ContraV3.com300, 3)}</td></tr>
        <tr>
          <td>v2 × v3, só 60 itens</td><td colspan="2">a mesma diferença, com menos dados</td>
          <td>${formatar(pDeV2ContraV3.com60, 2)}</td>
        </tr>
      </tbody>
    </table>
    <p>
      Com 60 itens, um ganho de 8 pontos não se distingue do acaso. Nas ${repeticoes.total} repetições, o teste detectou a
      melhora da v3 (p &lt; 0,05) ${repeticoes.detectaCom300} vezes com 300 itens e só ${repeticoes.detectaCom60} vezes com 60.
      Comece com algumas centenas de itens e só troque de versão quando o ganho passar no teste. A vantagem da v2 sobre a v1
      normalizada, por exemplo, não passa: p = ${formatar(medidas.pDeNormalizadaContraV2, 2)}.
    </p>

    <h3>A mesma versão varia</h3>
    <p>
      Cinco execuções da v4, nos mesmos itens, deram de ${p1(cincoExecucoes.menor)} a ${p1(cincoExecucoes.maior)}. Em
      ${porcento(cincoExecucoes.instaveis)} dos itens, a resposta mudou em alguma delas. Um ganho de 2 pontos, medido uma vez,
      pode ser sorte.
    </p>
    <p>
      Dá para tirar proveito da variação: faça 5 chamadas e fique com a resposta mais votada. É a ideia da
      <em>self-consistency</em>, de Wang e colegas (2023). A maioria acertou ${p1(acuracia.maioria)}, contra
      ${p1(cincoExecucoes.media)} de uma chamada, em média. Se cada chamada acertasse uns 85% em qualquer item, com erros
      independentes, a conta prometeria mais:
    </p>
    <div class="formula">
      P(maioria certa) =<br>Σ<sub>k ≥ 3</sub> C(5, k) × 0,85<sup>k</sup> × 0,15<sup>5−k</sup><br>= 97,3%
    </div>
    <p>
      Mas os erros se juntam nos mesmos itens. As reclamações que misturam duas queixas são ${dificeis.itens} das 300, e nelas
      estão ${dificeis.entreOsErros} dos ${dificeis.errosDaMaioria} erros da votação. Onde o modelo erra metade das vezes,
      perguntar de novo adianta pouco. E o custo é cinco vezes maior em todos os itens.
    </p>

    <h3>Os exemplos ensinam mais do que parece</h3>
    <p>
      A v5 tem quatro exemplos, todos de cobrança. Ela respondeu "cobranca" em ${porcento(cobranca.naV5)} dos itens, quando a
      fração real é ${porcento(cobranca.real)}. O acerto nas outras três categorias, que na v4 ia de
      ${deAte(outrasCategorias.v4)}, caiu para a faixa de ${deAte(outrasCategorias.v5)}. Pusemos esse viés no simulador porque
      ele existe. Zhao e colegas (2021) mediram, em modelos reais, a atração pelo rótulo mais frequente nos exemplos e pelo
      rótulo do último.
    </p>

    <h3>Quanto custa cada acerto</h3>
    <p>
      Suponha 100 mil reclamações por mês, a US$ 3 por milhão de tokens de entrada e US$ 15 por milhão de saída. A v1 gasta 15
      tokens na resposta; as outras, 3.
    </p>
    ${tabela(
      ['Versão', 'Tokens lidos', 'Acurácia', 'Custo por mês', 'Por mil certas'],
      custos.map(([nome, entrada, v]) => [
        nome,
        entrada,
        p1(acuracia[v]),
        `US$ ${formatar(medidas.custoMensal[v])}`,
        `US$ ${formatar(medidas.porMilAcertos[v])}`,
      ]),
    )}
    <p>
      A v3 tem o acerto mais barato, mas a escolha depende de quanto custa um erro. A v4 evita cerca de 12.700 erros por mês,
      por US$ 48 a mais. Se cada reclamação mal classificada dá R$ 5 de retrabalho, são uns R$ 63 mil poupados: ela se paga com
      folga. Essa medida foi generosa com a v4: nas ${repeticoes.total} repetições, ela ganhou da v3 por
      ${repeticoes.pontosDaV4SobreV3} pontos em média, e não por 12,7. A economia encolhe, e a decisão é a mesma.
    </p>
    <p>
      A votação evita outros 6.700 erros por US$ 588. Com o dólar a R$ 5,50, cada erro evitado sai por uns R$ 0,50; na v4,
      saía por R$ 0,02. Diante de um retrabalho de R$ 5, votar ainda compensa. Se o erro custasse R$ 0,10, só a v4
      compensaria. Exemplos fixos no
      começo do prompt também podem entrar no cache, se ele atingir o tamanho mínimo que o provedor exige.
    </p>

    <h3>Como melhorar um prompt, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se não'],
      [
        [
          '1. Há um golden set de algumas centenas de casos, com os difíceis?',
          'Monte-o primeiro. Guarde uma parte, que você não olha ao ajustar o prompt, para a medida final.',
        ],
        ['2. O formato da resposta é fixo e validado no código?', 'Peça o formato e confira cada resposta.'],
        [
          '3. As categorias têm definição, com regras para os casos de fronteira?',
          'Escreva-as. Na simulação, valeram 8 pontos.',
        ],
        [
          '4. Os exemplos cobrem todas as categorias, em ordem variada?',
          'Equilibre-os, sem copiá-los do golden set.',
        ],
        [
          '5. O ganho passou num teste pareado, em mais de uma execução?',
          'Pode ser sorte. Meça de novo, com mais itens.',
        ],
        ['6. O ganho paga os tokens a mais?', 'Fique com a versão mais barata.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li><strong>Sempre:</strong> sistema e usuário separados, instruções claras, dados delimitados e formato de saída definido.</li>
      <li><strong>Few-shot:</strong> quando o formato é rígido, o critério é sutil ou o modelo repete o mesmo erro.</li>
      <li>
        <strong>Raciocínio explícito:</strong> em problemas de várias etapas, com modelos que não raciocinam sozinhos. Numa
        tarefa simples e de grande volume, ele aumenta a conta e a espera quase sem ganho.
      </li>
      <li><strong>Encadeamento:</strong> quando um prompt faz coisas demais.</li>
      <li><strong>Antes do <a href="#/ia-generativa/fine-tuning/teoria">fine-tuning</a></strong>, que treina o modelo com os seus dados: esgote o prompt, os exemplos e a busca de documentos.</li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Muda o comportamento do modelo sem treinar nada.</li>
          <li>Cada tentativa é rápida e barata.</li>
          <li>Os padrões valem em qualquer provedor.</li>
          <li>O resultado se mede com um golden set.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Uma mudança pequena pode ter efeitos inesperados.</li>
          <li>Outro modelo pode reagir de outro jeito ao mesmo texto.</li>
          <li>Exemplos e contexto custam tokens em toda chamada.</li>
          <li>Nenhum prompt é garantia contra uma entrada maliciosa.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      A equipe de um plano de saúde começou com uma linha: "Responda à dúvida do cliente sobre o plano". O modelo inventava
      coberturas e escrevia textos enormes. O prompt revisto ficou assim:
    </p>
    ${codigo(PROMPT_REVISTO)}
    <p>
      Uma boa resposta seria: "Sim, se já se passaram 24 horas da contratação, que é a carência de urgência e emergência [2]."
      No laboratório desta lição, ligue as peças uma a uma e veja o risco que some.
    </p>
    ${figuraAnatomia()}
    <p>
      Num golden set de ${perguntas} perguntas de clientes, as respostas corretas passaram de ${corretas.antes} para
      ${corretas.depois}. O tamanho médio caiu de uns ${tokens.antes} para uns ${tokens.depois} tokens. Os números são só deste
      exemplo fictício. E ${perguntas} perguntas só bastam para um salto desse tamanho: os próximos ajustes vão pedir centenas.
    </p>
    ${figuraAntesEDepois()}

    <h2>Como usar no código</h2>
    <p>
      O prompt de sistema mora num arquivo com a versão no nome. O código monta a mensagem do usuário, e o
      <code>pytest</code> roda o golden set antes de cada mudança. Procurar o texto esperado dentro da resposta é um critério
      grosseiro, mas já pega as quebras grandes.
    </p>
    ${codigo(ASSISTENTE)}
    <p class="destaque">
      Na API da OpenAI, o padrão é o mesmo, com outros nomes. Em <code>responses.create</code>, as regras vão em
      <code>instructions</code> e a mensagem, em <code>input</code>. O texto volta em <code>output_text</code>.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li><strong>Os guias dos provedores</strong>, na lista logo abaixo, dizem o que funciona melhor em cada modelo.</li>
      <li>
        <strong>Os três artigos</strong> da mesma lista: Wei e colegas sobre o raciocínio passo a passo, Wang e colegas sobre a
        votação, Zhao e colegas sobre o viés dos exemplos e como calibrá-lo.
      </li>
      <li>
        <strong>E quando a resposta é texto livre?</strong> Comparar com um rótulo já não basta. É o assunto de
        <a href="#/ia-generativa/avaliacao-llm">avaliação de LLMs</a>.
      </li>
    </ul>
  `;
}
