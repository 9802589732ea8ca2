/*
 * Builds the theory page as one HTML string, mixing fixed prose with measured values. Two sources
 * feed it: medidas, from the guided project's simulated model, and DIA, the worked example about a
 * day of complaints; REPETICOES adds how the results vary over other seeds. The figures draw on
 * the first two as well, so the text and the charts agree. The Python sample is a constant shown
 * to the reader as code, not run by this module.
 */
import { formatar, inteiro, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/saida-estruturada';
import { DIA, REPETICOES } from './dados';
import { figuraFunil, figuraModos, pc } from './figuras';

/**
 * Python's single braces carry no dollar sign, so the template leaves them in the sample as they
 * are. Its one class supplies the schema and checks the answer. In extrair, text that isn't JSON
 * and a value of the wrong type both raise ValidationError, and the prompt then gains the failed
 * answer and its errors; a third call therefore carries both earlier failures, which is why cost
 * grows faster than calls. Other exceptions, such as a network failure, pass through. With three
 * failures it returns None, so the caller must handle that case.
 */
const EXTRATOR = py`
  # Só no seu computador (pip install pydantic anthropic openai): não roda aqui no app.
  # Conferido em dezembro de 2026, com um servidor local no lugar dos provedores.
  import json
  from typing import Literal

  import anthropic
  import openai
  from pydantic import BaseModel, Field, ValidationError

  class Reclamacao(BaseModel):
      categoria: Literal['app', 'atendimento', 'cobranca', 'tarifa', 'outros']
      urgencia: int = Field(ge=1, le=5, description='1 = pode esperar; 5 = resolver hoje')
      cancelar: bool = Field(description='O cliente pede ou ameaça o cancelamento')

  texto = 'Cobraram a fatura duas vezes. Se não devolverem hoje, eu cancelo.'
  pedido = f'Extraia os dados da reclamação.\n<reclamacao>{texto}</reclamacao>'

  # Um modelo sai de linha em cerca de um ano. Os atuais: platform.claude.com/docs
  # e developers.openai.com/api/docs/models

  # 1. Esquema imposto, na Anthropic (a chave vem de ANTHROPIC_API_KEY)
  try:
      resposta = anthropic.Anthropic().messages.parse(
          model='claude-sonnet-5-5', max_tokens=4096,
          messages=[{'role': 'user', 'content': pedido}],
          output_format=Reclamacao)
      print(resposta.parsed_output)
  except ValidationError as erro:  # uma urgência 7, por exemplo
      print('para a retentativa ou a fila de revisão:', erro)

  # 2. A mesma classe, na OpenAI (OPENAI_API_KEY). Em produção, use o mesmo try.
  resposta = openai.OpenAI().responses.parse(
      model='gpt-6.1-terra', input=pedido, text_format=Reclamacao)
  print(resposta.output_parsed)  # None, se o modelo recusou

  # 3. Sem esquema imposto. chamar_modelo é sua: recebe um prompt e devolve um texto.
  def extrair(pedido, chamar_modelo, max_tentativas=3):
      esquema = json.dumps(Reclamacao.model_json_schema(), ensure_ascii=False)
      prompt = f'{pedido}\nResponda só com um JSON neste esquema: {esquema}'
      for _ in range(max_tentativas):
          saida = chamar_modelo(prompt)
          try:
              return Reclamacao.model_validate_json(saida, strict=True)
          except ValidationError as erro:
              prompt += f'\n\nVocê respondeu: {saida}\nCorrija estes erros: {erro}'
      return None  # vai para a fila de revisão
`;

/** Os tokens de entrada do exemplo resolvido: os do prompt e os que o erro lhe acrescenta. */
const [PROMPT, ERRO] = [700, 180];

/**
 * Takes no arguments and keeps no state: every call draws both figures and fills in the template
 * again. The page goes from definition to intuition, then to the measured modes, a worked example,
 * the code and further reading. That order matters to the text, since the worked example relies on
 * the retry and golden set ideas explained before it, and the code section returns to the same
 * loop.
 */
export function teoria(): string {
  // Two kinds of number meet in the template and need different formatters. Values from medidas
  // such as validos and certos are already percentages and go to pc. Ratios computed on the spot,
  // such as DIA.validas / DIA.total or medidas.pegos / medidas.errados, are fractions and go to
  // porcento. Swapping the two would make a figure a hundred times too large or too small. The
  // complement follows the same rule: 100 - validos.json, not 1 - validos.json.
  const { validos, certos, errosDoModoJson, porCampo, custoPorMil } = medidas;
  // Counts one retry for each invalid answer, and each retry pays for the prompt again plus the
  // error text: 700 + 180 = 880 tokens. A hundred invalid answers would add 88,000. Divided later
  // by the normal input, total × 700, it gives the growth: with 10% invalid, 0.1 × 880 / 700 ≈
  // 12.6%. These are input tokens only; the output of the second attempt isn't included.
  const extras = DIA.invalidas * (PROMPT + ERRO);

  // Some sentences interpret the numbers in fixed words, so they have to be reread when the
  // measures change. The text calls quantidade the worst field, while the table above it lists
  // porCampo in its own key order, unsorted. "Oito casos" is two points of 400 orders. The hand
  // calculation uses rounded chances of its own: 1 + 0.46 + 0.46 × 0.35 = 1.621 calls, where the
  // second term is the chance of needing a second call and the third the chance of needing a
  // third. It is meant to come close to the measured values beside it, not to equal them.
  return html`
    <h2>O que é</h2>
    <p>
      Você pede a um modelo a urgência de uma reclamação, e ele responde: "Claro! Parece bem urgente, eu diria 4 ou 5". Uma
      pessoa entende. O código que ia gravar um inteiro numa coluna, não.
    </p>
    <p>
      Quando a resposta vai para uma tabela, uma chamada de API ou um formulário, ela precisa de um formato previsível. Quase
      sempre é JSON, com campos e tipos combinados:
    </p>
    ${codigo('{"categoria": "cobranca",\n "urgencia": 5,\n "cancelar": true}')}
    <p>
      <strong>Saída estruturada</strong> é o conjunto das técnicas que obtêm esse formato. <strong>Validação</strong> é a rede
      de segurança para quando elas falham. Há quatro níveis, do mais frágil ao mais robusto:
    </p>
    <ol>
      <li>
        <strong>Pedir no prompt.</strong> "Responda só com JSON." Serve para qualquer modelo e não garante nada: vem conversa
        em volta, falta um campo, um número chega como texto.
      </li>
      <li>
        <strong>Modo JSON.</strong> O provedor, a empresa que serve o modelo, garante um JSON bem formado. Os campos podem não
        ser os seus.
      </li>
      <li>
        <strong>Esquema imposto.</strong> Você envia um <em>JSON Schema</em>, a descrição dos campos, dos tipos e dos valores
        permitidos. O modelo só consegue gerar o que cabe nele.
      </li>
      <li>
        <strong>Chamada de ferramenta como extrator.</strong> Você descreve uma função cujos parâmetros são os campos que quer,
        e os argumentos chegam em JSON. No modo estrito, a garantia é a do esquema imposto; sem ele, os argumentos ainda podem
        vir errados.
      </li>
    </ol>

    <h2>Intuição</h2>
    <p>
      Pense em dois jeitos de receber reclamações. Por e-mail, cada um escreve como quer, e alguém precisa garimpar os dados.
      Num formulário, há campos obrigatórios e listas de opções, e tudo chega no lugar. Mas nada impede o cliente de marcar a
      opção errada. O esquema é o formulário: cuida do formato. O conteúdo pede outra conferência, a validação de negócio.
    </p>

    <h3>O contrato: um esquema, de preferência em Pydantic</h3>
    <p>
      O Pydantic é uma biblioteca em que você descreve os dados numa classe do Python. A mesma classe gera o JSON Schema que
      vai ao provedor e valida a resposta que volta. Assim, o que você pede e o que você confere nunca se desencontram. Ao
      escrevê-la:
    </p>
    <ul>
      <li>
        <strong>Feche as listas.</strong> Em texto livre, "cobrança", "Cobranca" e "problema na fatura" viram três categorias.
        Com uma lista fechada, um <em>enum</em>, são uma só.
      </li>
      <li><strong>Limite as faixas.</strong> A urgência é um inteiro de 1 a 5, e não um número qualquer.</li>
      <li>
        <strong>Capriche nos nomes e nas descrições.</strong> O modelo lê o esquema como uma instrução. Sem uma descrição, como
        ele saberia se o mais urgente é o 1 ou o 5?
      </li>
      <li>
        <strong>Deixe uma saída para a dúvida.</strong> Com "outros", <code>null</code> ou "nao_identificado", o modelo não é
        obrigado a escolher uma opção errada.
      </li>
    </ul>

    <h3>Validar, tentar de novo e ter um plano B</h3>
    <ol>
      <li>
        <strong>Valide toda resposta.</strong> É JSON? Os tipos batem? Os valores fazem sentido para o negócio?
      </li>
      <li>
        <strong>Se falhar, devolva o erro.</strong> Peça de novo e diga o que houve: "urgencia veio como 'alta', e deve ser um
        inteiro de 1 a 5". Essa <em>retentativa</em> costuma bastar.
      </li>
      <li><strong>Ponha um limite</strong>, de 2 ou 3 tentativas. Cada uma custa tokens e tempo.</li>
      <li>
        <strong>Quando elas acabarem</strong>, use um valor padrão marcado como tal, mande o caso a uma fila de revisão humana,
        ou faça os dois. Uma resposta inválida nunca segue em silêncio.
      </li>
      <li><strong>Meça</strong> as válidas de primeira, as válidas depois das retentativas e o custo extra.</li>
    </ol>
    <p class="destaque">
      ⚠️ Um esquema imposto elimina quase todo erro de formato. Os de conteúdo ficam: "tarifa", numa queixa sobre o aplicativo,
      tem o tipo certo e é a categoria errada. Você continua precisando das regras de negócio e de um
      <strong>golden set</strong>, um conjunto de casos com a resposta certa conferida por pessoas.
    </p>

    <h2>Os três modos, medidos</h2>
    <p>
      No projeto guiado, uma operadora recebe ${medidas.pedidos} pedidos como "quero 2 fibra, e urgente, total de R$ 199,80".
      De cada um, extrai o produto, a quantidade, se é urgente e o total. O modelo é <strong>simulado</strong>. Ele imita os
      defeitos de costume: texto antes do JSON, bloco de código, aspas simples, JSON cortado, campo faltando, número como texto.
      A frequência de cada defeito foi escolhida por nós. As taxas abaixo ensinam a medir, e não descrevem nenhum modelo de
      verdade.
    </p>
    ${figuraModos()}
    <p>
      No modo texto, em que só o prompt pede JSON, ${pc(medidas.semJson)} das respostas nem viraram JSON, mesmo depois de cortada a
      conversa em volta. No modo JSON, todas viraram, mas ${pc(100 - validos.json)} falharam na validação:
      ${errosDoModoJson.campos} sem um campo, ${errosDoModoJson.quantidade} com a quantidade como texto e
      ${errosDoModoJson.produto} com o produto fora da lista. Com o esquema, todas passaram, e só ${pc(certos.esquema)} tinham os
      quatro campos certos.
    </p>
    <p>
      De onde vem a garantia de um esquema de verdade? O modelo escreve um token de cada vez. A cada passo, o provedor zera a
      probabilidade dos tokens que quebrariam o esquema. Depois de <code>"urgente":</code>, só podem vir <code>true</code> ou
      <code>false</code>. É a <strong>decodificação guiada</strong>, que Willard e Louf (2023) mostraram como fazer a baixo
      custo. Ela decide o que pode ser escrito, mas não sabe qual dos dois é verdade. E a garantia supõe que a resposta chegue
      ao fim: uma recusa ou um corte pelo limite de tokens ainda quebram o formato.
    </p>

    <h3>Retentar custa</h3>
    <p>
      Sem esquema, o conserto é pedir de novo, com o erro no prompt. No projeto, as respostas válidas passaram de
      ${pc(validos.texto)}, na primeira chamada, para ${pc(medidas.validosEmTres)}, em até três. O preço foi uma média de
      ${formatar(medidas.chamadas)} chamada por pedido.
    </p>
    <p>
      Dá para prever esses números à mão. Suponha que a primeira chamada dê certo com chance p₁ = 0,54 e cada retentativa, com
      p = 0,65. Um pedido só se perde se as três falharem. A segunda chamada acontece quando a primeira falha, e a terceira,
      quando falham as duas:
    </p>
    <div class="formula">
      sucesso = 1 − 0,46 × 0,35² ≈ 0,944<br>chamadas = 1 + 0,46 + 0,46 × 0,35 ≈ 1,62
    </div>
    <p>
      O projeto se saiu um pouco melhor porque ali a retentativa deu certo ${medidas.retentativasCertas}% das vezes. Com um
      modelo de verdade, meça o p de cada tentativa: os casos que falham duas vezes tendem a ser os mais difíceis.
    </p>
    <p>
      Cada retentativa carrega o histórico, então o custo cresce mais depressa que as chamadas. Com os preços ilustrativos do
      projeto, mil pedidos custam US$ ${formatar(custoPorMil.texto)} no modo texto com retentativas e
      US$ ${formatar(custoPorMil.esquema)} com o esquema.
    </p>

    <h3>Uma saída para a dúvida</h3>
    <p>
      O gerador deixa cada pedido vago com 15% de chance: em ${medidas.vagos} dos ${medidas.pedidos}, o cliente quer "o serviço"
      e não diz qual. Se o esquema só aceita internet, telefone e tv, o modelo chuta em 100% desses casos. Com um modelo de verdade
      seria igual: o esquema o obriga a escrever um dos três. E o chute tem a mesma cara confiante de uma resposta certa.
    </p>
    <p>
      Com "nao_identificado" na lista, o modelo simulado chutou em ${pc(medidas.chutesComSaida, 0)} dos vagos, e os pedidos
      certos subiram de ${pc(certos.esquema)} para ${pc(medidas.certosComSaida)}. Aqui, acertar é admitir que falta o produto,
      para que alguém pergunte ao cliente. Um esquema sem saída para a dúvida obriga ao erro.
    </p>

    <h3>Regras de negócio e métricas por campo</h3>
    <p>
      O esquema não sabe que total = quantidade × preço. Três pacotes de TV pelo preço de dois passam por ele. Entre as
      respostas que traziam um produto, ${medidas.errados} tinham algum campo errado. Uma regra de uma linha, que refaz a conta,
      pegou ${medidas.pegos} delas (${porcento(medidas.pegos / medidas.errados)}), sem nenhum alarme falso. Houve um pouco de sorte:
      com outras ${REPETICOES.sementes} sementes do simulador, ela pegou de ${REPETICOES.pegos.minimo}% a
      ${REPETICOES.pegos.maximo}% dos erros, ${REPETICOES.pegos.media}% em média. Ela vai bem porque amarra três dos quatro campos
      e porque, nesses dados, ninguém tem desconto.
    </p>
    <p>A validação fica, então, em camadas. Cada uma pega o que a anterior deixa passar:</p>
    <ol>
      <li><strong>Sintaxe:</strong> é JSON?</li>
      <li><strong>Esquema:</strong> campos, tipos, listas e faixas.</li>
      <li><strong>Negócio:</strong> a soma fecha? A data da compra está no futuro? O dígito do CPF confere?</li>
      <li><strong>Revisão humana</strong> de uma amostra, para o que nenhuma regra vê.</li>
    </ol>
    <p>
      E não meça só os pedidos inteiramente certos. Os ${pc(medidas.certosComSaida, 0)} não dizem o que consertar; o acerto de
      cada campo diz:
    </p>
    ${tabela(
      ['Campo', 'Acerto'],
      Object.entries(porCampo).map(([campo, acerto]) => [`<code>${campo}</code>`, pc(acerto)]),
    )}
    <p>
      O pior é a quantidade, e é por ela que se começa. Leia os casos errados. O remédio pode ser um exemplo no prompt com
      números por extenso ("duas linhas"), ou a regra que a confere com o total. Com ${medidas.pedidos} pedidos, porém, dois
      pontos de diferença são só oito casos: veja se o culpado se repete em outra amostra. Nas outras
      ${REPETICOES.sementes} sementes, a quantidade foi o pior campo em ${REPETICOES.quantidadeFoiAPior}; nas demais, o produto
      errou tanto quanto ela, ou mais.
    </p>
    <p class="destaque">
      💡 Apertar demais o formato pode atrapalhar o raciocínio. Tam e colegas (2024) mediram quedas em tarefas de raciocínio
      quando os modelos tinham que responder direto em JSON. Se a resposta é a primeira coisa escrita, não houve onde fazer as
      contas. Ponha um campo de texto livre, <code>raciocinio</code>, <strong>antes</strong> do campo da resposta. Ou use duas
      chamadas: uma resolve, a outra formata.
    </p>

    <h3>Qual modo usar, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. O provedor aceita esquema imposto para este modelo?', 'Use-o, gerado da classe de validação.'],
        ['2. Só há modo JSON ou texto?', 'Valide e tente de novo com o erro, até um limite.'],
        ['3. Algum campo pode faltar no texto?', 'Dê uma saída: <code>null</code> ou "nao_identificado".'],
        ['4. Há relações entre os campos?', 'Aplique regras de negócio depois do esquema.'],
        ['5. A tarefa pede raciocínio?', 'Um campo de raciocínio antes da resposta, ou duas chamadas.'],
        ['6. Vai para produção?', 'Meça a taxa de válidas e o acerto por campo num golden set, e monitore.'],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Esquema imposto:</strong> sempre que o provedor e o modelo o oferecem e quem lê a saída é um programa. É a
        escolha padrão para extrair e classificar em produção.
      </li>
      <li>
        <strong>Chamada de ferramenta:</strong> quando o modelo decide se age e qual ação toma, como nos
        <a href="#/ia-generativa/agentes/teoria">agentes</a>. Ou quando não
        há esquema imposto.
      </li>
      <li>
        <strong>Modo JSON ou pedido no prompt:</strong> nos primeiros testes e nos modelos que não aceitam esquema. A validação
        tem que ser ainda mais rigorosa.
      </li>
      <li>
        <strong>Texto livre:</strong> quando quem lê é uma pessoa. Mesmo aí pode caber um JSON, com o texto num campo e o idioma
        ou as fontes em outros.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>A saída vira dado, sem remendos com expressões regulares.</li>
          <li>Um só contrato gera o esquema e valida a resposta.</li>
          <li>Com o esquema imposto, os erros de formato quase somem.</li>
          <li>É fácil de medir e de monitorar, campo a campo.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Um esquema muito complexo pode piorar o conteúdo.</li>
          <li>Nem todo provedor aceita todos os recursos do JSON Schema.</li>
          <li>Retentativas custam tokens e tempo de espera.</li>
          <li>Formato certo ≠ conteúdo certo.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Uma empresa extrai <code>categoria</code>, <code>urgencia</code> e <code>cancelar</code> de ${inteiro(DIA.total)}
      reclamações por dia. Ela só pede o JSON no prompt. Quanto perde com isso, e quanto custa consertar?
    </p>
    ${figuraFunil()}
    <div class="formula">taxa de válidas = válidas ÷ total<br>tokens extras =<br>retentativas × (prompt + erro)</div>
    <ol>
      <li>
        <strong>Medir.</strong> São válidas ${inteiro(DIA.validas)} ÷ ${inteiro(DIA.total)} =
        ${porcento(DIA.validas / DIA.total)}. Das ${DIA.invalidas} inválidas, ${DIA.causas.textoAntes} têm texto antes do JSON,
        ${DIA.causas.urgenciaComoTexto} trazem a urgência como palavra e ${DIA.causas.foraDaLista}, uma categoria fora da lista.
      </li>
      <li>
        <strong>Tentar de novo, com o erro.</strong> A segunda tentativa corrige ${DIA.corrigidas} das ${DIA.invalidas}. A taxa
        vai a ${inteiro(DIA.resolvidas)} ÷ ${inteiro(DIA.total)} = ${porcento(DIA.resolvidas / DIA.total)}, e as outras
        ${DIA.revisao} vão para a fila de revisão. Dava para gastar menos: nas ${DIA.causas.textoAntes} com texto antes, bastaria
        recortar o JSON, como faz o projeto.
      </li>
      <li>
        <strong>Fazer a conta.</strong> A retentativa reenvia o prompt, de uns ${PROMPT} tokens, mais o erro, de uns ${ERRO}. São
        ${DIA.invalidas} × ${PROMPT + ERRO} = ${inteiro(extras)} tokens extras por dia. A entrada normal é de
        ${inteiro(DIA.total)} × ${PROMPT} = ${inteiro(DIA.total * PROMPT)}, então ela cresce cerca de
        ${porcento(extras / (DIA.total * PROMPT))}.
      </li>
      <li>
        <strong>Impor o esquema.</strong> Com um enum para a categoria e um inteiro de 1 a 5 para a urgência, as três causas
        somem, e as retentativas vão a quase zero. Quase, porque nem todo provedor impõe <code>minimum</code> e
        <code>maximum</code> durante a geração. A biblioteca da Anthropic, por exemplo, passa esses limites para a descrição do
        campo e só os confere na volta. Uma urgência 7 ainda pode chegar, e o código tem que tratá-la. O que sobra é erro de
        conteúdo, e quem o mede é o golden set.
      </li>
    </ol>

    <h2>Como usar no código</h2>
    <p>
      Uma classe, três usos. Nos dois primeiros, a biblioteca do provedor gera o esquema, envia-o e devolve um objeto já
      validado. O terceiro é o laço de retentativa, para um modelo sem esquema imposto. Nele, <code>strict=True</code> impede
      que o Pydantic converta sozinho o texto "3" no número 3. Os nomes dos modelos mudam: use um que a sua conta ofereça.
    </p>
    ${codigo(EXTRATOR)}
    <p class="destaque">
      📈 Registre quantas respostas precisaram de retentativa e quantas foram para a fila. Quando esse número sobe, é um dos
      primeiros sinais de que o prompt, o modelo ou as entradas mudaram.
    </p>

    <h2>Para ir além</h2>
    <p>Os endereços estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>Os guias dos provedores:</strong> antes de desenhar um esquema, veja que recursos do JSON Schema cada um aceita.
      </li>
      <li>
        <strong>Decodificação guiada por gramática:</strong> Willard e Louf (2023) calculam de antemão os tokens permitidos em
        cada ponto do formato. É a base de bibliotecas que impõem um esquema a um modelo no seu próprio computador.
      </li>
      <li>
        <strong>Formato e raciocínio:</strong> em Tam e colegas (2024), o efeito depende da tarefa. Em classificação, restringir
        o formato chegou a ajudar. Compare os dois jeitos no seu golden set.
      </li>
      <li>
        <strong>Validadores do Pydantic:</strong> com <code>field_validator</code> e <code>model_validator</code>, as regras de
        negócio moram na mesma classe do esquema.
      </li>
    </ul>
  `;
}
