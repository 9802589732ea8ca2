/*
 * Builds the HTML of a Portuguese theory lesson on turning free text into model features with an
 * LLM. The prose is fixed, and the figures in it come from two sources: measurements of the guided
 * project, and constants for the pilot story and for averages over twenty seeds. The single
 * exported function pulls these together, passes raw numbers through the formatters at the point
 * of use, and embeds two figures, a table and two code blocks. No model is called here: the prompt
 * and the Python sample are displayed as text for the reader.
 */
import { comSinal, formatar, n3, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/prompts-features';
import { emVinteBases, piloto } from './dados';
import { figuraErroEVazamento, figuraPiloto } from './figuras';

/**
 * Shown as a code block in the worked example, where the reader is asked to find six parts in it.
 * They run in order: role, meaning of each category, task, restrictions, output format, one solved
 * example. Dropping a line therefore breaks that exercise as well as the prompt. The call text
 * goes last because the lesson advises putting the fixed part first, so that a provider can reuse
 * a repeated beginning.
 */
const PROMPT = [
  'Você é analista de atendimento de uma operadora de telefonia.',
  'Categorias: cobranca (valor errado), sinal (cobertura e quedas de conexão),',
  'atendimento (demora ou mau atendimento), plano (preço e troca de plano).',
  'Diga a categoria do chamado, a urgência (1 a 5) e se o cliente ameaça cancelar.',
  'Use apenas as categorias listadas. Na dúvida, escolha a mais próxima.',
  'Responda só com um JSON, sem texto antes nem depois:',
  '{"categoria": "...", "urgencia": 1 a 5, "cancelar": true ou false}',
  'Exemplo: "Estou sem sinal em casa há uma semana. Vou trocar de operadora."',
  '{"categoria": "sinal", "urgencia": 4, "cancelar": true}',
  'Chamado: "<o texto do chamado entra aqui>"',
].join('\n');

/**
 * Takes no arguments and rebuilds the whole page on each call from imported values. The formatters
 * receive numbers, not text, so rounding happens at the last moment and differences are taken
 * between unrounded values. Several counts are typed into the prose instead of being read from the
 * data: 3.000 calls, 200 labelled ones, 20 seeds, 40 suggestions. If the project or the
 * simulations change size, those words must be edited by hand, because nothing here ties them to
 * the measurements.
 */
export function teoria(): string {
  // Shares such as validas, doFuturo and cache.economia are fractions from 0 to 1, not
  // percentages: the text computes 1 - validas for the rejected answers and leaves the conversion
  // to porcento. A value stored as 97 instead of 0.97 would turn that complement into -96. In
  // contrast, humanos.comparaveis and cache.textos are counts and are inserted as they are.
  // humanos.concordancia appears in two forms, as a plain decimal beside the kappa and as a
  // percentage in the section on extraction errors, so it must stay a fraction too.
  const { validas, humanos, rodadas, auc, doFuturo, honesta, sugestao, cache, final } = medidas;
  // Counts the pilot answers that failed validation, as the complement of the valid ones, so that
  // the two numbers in step 2 add up to the total by construction. With 200 calls and 190 valid
  // answers, it would be 10, next to a share of 190 / 200 = 95%. Unlike validas from the project,
  // which is a fraction, piloto.validas is a count; mixing them would give nonsense. The share
  // divides by piloto.chamados, which must not be zero, and the sentence is written in the plural,
  // so it expects at least two rejected answers.
  const quebradas = piloto.chamados - piloto.validas;

  // Inside these templates a dollar sign followed by an opening brace starts a JavaScript
  // interpolation, and nothing else does. That is why the JSON sample, the Python f-strings such
  // as {auc:.3f} and the prices written as R$ 0,003 can stand unescaped: they have a brace without
  // the dollar sign, or a dollar sign followed by a space. Adding a Python or shell snippet that
  // joins the two characters would make JavaScript evaluate it. A backtick in the prose would end
  // the template.
  return html`
    <h2>O que é</h2>
    <p>
      Um cliente escreve: "a internet cai toda noite; se não resolverem vou cancelar". Qualquer atendente vê o risco. O
      modelo de churn, que prevê quem vai cancelar, não vê nada: ele só recebe o valor da conta e o tempo de casa. Alguém
      precisa transformar essa frase em colunas.
    </p>
    <p>
      Um <strong>LLM</strong> (<em>large language model</em>, ou modelo de linguagem) faz isso, se você souber pedir. O
      pedido é o <strong>prompt</strong>. <strong>Engenharia de prompt</strong> é escrevê-lo de modo que a resposta seja útil,
      estável e fácil de usar. Na <a href="#/ml/feature-engineering/teoria">criação de features</a>, o LLM ajuda de quatro
      jeitos:
    </p>
    <ul>
      <li>
        <strong>Sugerir.</strong> Ele lê o problema e o dicionário de dados, a lista das colunas com o significado de cada uma,
        e propõe razões, contagens, janelas de tempo e interações.
      </li>
      <li>
        <strong>Extrair.</strong> Ele lê um texto e devolve a categoria, o sentimento, a urgência ou se um concorrente foi
        citado.
      </li>
      <li><strong>Programar.</strong> Ele escreve o código que calcula as features.</li>
      <li><strong>Revisar.</strong> Ele aponta riscos, como uma feature que usa informação do futuro.</li>
    </ul>
    <p class="destaque">
      💡 O LLM propõe; a validação decide. Uma resposta errada vem tão bem escrita quanto uma certa, e por isso quase toda esta
      lição é sobre medir.
    </p>

    <h2>Intuição</h2>
    <p>
      Pense num estagiário muito rápido, que leu de tudo, mas não conhece a sua empresa. Diga só "classifique este chamado", e
      ele inventa as categorias e responde cada vez de um jeito. Um bom prompt tem o que você diria a ele no primeiro dia:
    </p>
    <ul>
      <li><strong>Papel:</strong> "você é analista de atendimento de uma operadora".</li>
      <li><strong>Contexto:</strong> de onde vêm os textos e o que cada categoria quer dizer aqui.</li>
      <li><strong>Tarefa:</strong> o que extrair de cada texto.</li>
      <li><strong>Restrições:</strong> uma lista fechada de valores e o que fazer em caso de dúvida.</li>
      <li>
        <strong>Formato de saída:</strong> de preferência um JSON com campos e tipos definidos, como
        <code>{"urgencia": 4}</code>. O Python o lê como um dicionário.
      </li>
      <li>
        <strong>Exemplos:</strong> sem nenhum, o prompt é <em>zero-shot</em>. Com alguns pares de entrada e resposta, é
        <em>few-shot</em>, e o formato e os critérios ficam mais consistentes. Nada é treinado: os exemplos vão no texto de cada
        pedido.
      </li>
    </ul>
    <p>
      No laboratório, comece pelo formato de saída e siga as dicas: elas dizem que defeito cada parte corrige. Só o papel não muda
      nada. Há mais três escolhas a fazer:
    </p>
    <ul>
      <li>
        <strong>Temperatura.</strong> O LLM sorteia cada pedaço da resposta, e a temperatura regula o sorteio. Para extrair, use
        0, se o modelo deixar: ele fica com a opção mais provável, e a mesma entrada dá quase sempre a mesma saída. Para levantar ideias, use um
        valor mais alto.
      </li>
      <li>
        <strong>Raciocínio passo a passo.</strong> Pedir que ele pense antes de responder pode ajudar nos casos difíceis. A
        resposta final ainda tem que vir no formato combinado.
      </li>
      <li>
        <strong>Embeddings.</strong> Em vez de fazer perguntas, transforme cada texto num vetor de números, em que textos de
        sentido parecido ficam próximos. Esse <a href="#/ia-generativa/embeddings/teoria">embedding</a>, inteiro ou resumido por
        um <a href="#/ml/pca/teoria">PCA</a>, entra como features. Não é preciso definir categorias, mas as colunas não têm nome.
      </li>
    </ul>

    <h2>Quando usar</h2>
    <ul>
      <li>Há texto livre que o modelo ignora hoje: chamados, avaliações, laudos.</li>
      <li>O projeto está começando e faltam ideias. Ponha o dicionário de dados no prompt e peça sugestões.</li>
      <li>Rotular uma amostra grande à mão sai caro, e você pode medir se o LLM concorda com as pessoas.</li>
    </ul>
    <p>Em todos os casos, o que ele produziu passa por seis conferências:</p>
    <ol>
      <li>
        <strong>Valide cada resposta.</strong> É um JSON? Tem todos os campos? Os valores estão na lista e na faixa? Tenha uma
        regra para as inválidas.
      </li>
      <li><strong>Compare com rótulos humanos</strong> numa amostra, pela concordância e pelo kappa de Cohen.</li>
      <li>
        <strong>Teste o ganho</strong> por <a href="#/ml/validacao-cruzada/teoria">validação cruzada</a>, com a feature e sem
        ela. O modelo sem ela é o baseline.
      </li>
      <li>
        <strong>Procure vazamento.</strong> Uma feature que só existe depois do evento dá uma nota boa demais para ser verdade.
      </li>
      <li>
        <strong>Conte custo, tempo e reprodutibilidade.</strong> Toda chamada é paga. Guarde as respostas e registre a versão do
        LLM e o prompt.
      </li>
      <li>
        <strong>Cuide da privacidade.</strong> Enviar dados pessoais a um serviço externo é tratamento de dados, sujeito à LGPD.
        Anonimize, envie só o necessário ou use um modelo local. Para pedir sugestões de features, o dicionário de dados basta.
      </li>
    </ol>

    <h2>Saída estruturada: validar antes de usar</h2>
    <p>
      Você pediu JSON, e quase sempre vem JSON. De vez em quando vem "A categoria é sinal e a urgência é 4", ou falta um campo,
      ou aparece uma categoria "outros" que não estava na lista.
    </p>
    <p>
      O projeto guiado tem 3.000 chamados de uma operadora. As respostas são simuladas, porque o curso não chama nenhum LLM.
      Passaram na validação ${porcento(validas, 1)} delas. Lidas sem conferência, as outras ${porcento(1 - validas)} derrubariam
      o programa ou, pior, entrariam na tabela com valores inventados.
    </p>
    <p>
      Confira o <strong>tipo</strong> e o <strong>domínio</strong> de cada campo: a categoria está na lista, a urgência é um
      inteiro de 1 a 5, e <code>cancelar</code> é um booleano de verdade. O Python tem duas armadilhas aqui. O texto
      <code>"não"</code> conta como verdadeiro num <code>if</code>. E <code>True</code> passa por inteiro, igual a 1. Depois,
      decida o destino das inválidas:
    </p>
    <ul>
      <li><strong>Reprocessar:</strong> pedir de novo, dizendo o que veio errado, com um limite de tentativas.</li>
      <li>
        <strong>Usar um valor neutro,</strong> mais uma coluna indicadora que marca a resposta como inválida. É o que se faz com
        valores ausentes na <a href="#/ml/limpeza-dados/teoria">limpeza de dados</a>.
      </li>
      <li><strong>Mandar para revisão humana,</strong> se forem poucas e a decisão for importante.</li>
    </ul>
    <p>
      Muitos provedores oferecem <a href="#/ia-generativa/saida-estruturada/teoria">saída restrita a um esquema</a> ou chamada de
      ferramentas (<em>tool calling</em>), em que você declara os campos e os tipos. Use, e continue conferindo: um JSON
      perfeito pode trazer a categoria errada.
    </p>

    <h2>Kappa: a conta</h2>
    <p>
      Para saber se a categoria está certa, rotule uma amostra à mão e compare. Mas a concordância simples engana. Se 70% dos
      chamados são de cobrança, quem responde "cobrança" sem ler concorda com as pessoas em 70% das vezes.
    </p>
    <p>
      O <strong>kappa de Cohen</strong> desconta isso. Ele compara a concordância observada, p<sub>o</sub>, com a esperada por
      acaso, p<sub>e</sub>: a que haveria se os dois sorteassem os rótulos, cada um com as suas proporções.
    </p>
    <div class="formula">
      κ = (p<sub>o</sub> − p<sub>e</sub>) ÷ (1 − p<sub>e</sub>)<br>p<sub>e</sub> = Σ (fração do LLM em c)<br>× (fração humana em c)
    </div>
    <p>
      A soma percorre as categorias c. O kappa vale 1 na concordância total, 0 no nível do acaso e fica negativo abaixo dele. Quem
      responde sem ler tem p<sub>o</sub> = p<sub>e</sub> = 0,70, e kappa 0. Agora um caso com 100 chamados e duas categorias:
    </p>
    <ol>
      <li>A pessoa e o LLM concordam em 85: p<sub>o</sub> = 0,85.</li>
      <li>A pessoa pôs 60% na primeira categoria e 40% na segunda. O LLM, 55% e 45%.</li>
      <li>p<sub>e</sub> = 0,60 × 0,55 + 0,40 × 0,45 = 0,33 + 0,18 = 0,51.</li>
      <li>κ = (0,85 − 0,51) ÷ (1 − 0,51) = 0,34 ÷ 0,49 ≈ <strong>0,69</strong>.</li>
    </ol>
    <p>O LLM andou 69% do caminho entre o acaso e a concordância total. É bom, e está longe de perfeito.</p>
    <p>
      No projeto, uma equipe rotulou 200 chamados. Nos ${humanos.comparaveis} que têm resposta válida, a concordância foi de
      ${n3(humanos.concordancia)}, e o kappa, de <strong>${n3(humanos.kappa)}</strong>. Na escala de Landis e Koch (1977), acima
      de 0,8 a concordância é "quase perfeita". É só uma convenção, e uma amostra desse tamanho oscila: refizemos o projeto com
      20 sementes, e o mesmo LLM simulado tirou de ${formatar(emVinteBases.kappa[0])} a ${formatar(emVinteBases.kappa[1])}. O que
      decide é o efeito no modelo.
    </p>
    <p>
      Em 2023, Gilardi, Alizadeh e Kubli puseram um LLM para rotular tuítes e notícias. Ele concordou mais com anotadores
      treinados do que as pessoas contratadas numa plataforma de microtarefas. É um bom motivo para tentar. Os seus textos são
      outros, então meça.
    </p>

    <h2>Duas rodadas dizem onde olhar</h2>
    <p>
      O kappa diz quanto o LLM erra, mas não diz onde. Para isso, pergunte duas vezes, com temperatura acima de zero ou com
      prompts um pouco diferentes. Nos casos claros, as respostas tendem a coincidir. Em "paguei pelo plano e a internet não
      funciona", uma rodada diz <code>plano</code>, e a outra, <code>sinal</code>. Você paga a segunda rodada e ganha
      um sinal de confiança, sem nenhum rótulo humano.
    </p>
    <p>
      Nos chamados rotulados do projeto, quando as rodadas concordaram, a categoria estava errada em
      <strong>${porcento(rodadas.erroSeConcordam, 1)}</strong> das vezes. Quando discordaram, em
      <strong>${porcento(rodadas.erroSeDiscordam, 1)}</strong>, contando como erro a resposta inválida (sem elas,
      ${porcento(rodadas.erroDasValidas)}). Os ${porcento(rodadas.discordam)} de chamados sem acordo concentram quase todos os
      erros, e é neles que a revisão humana compensa. É a ideia da <strong>autoconsistência</strong>
      (<em>self-consistency</em>): sortear várias respostas e confiar na que se repete.
    </p>
    <p class="destaque">
      ⚠️ Na simulação, cada rodada erra por conta própria. Um LLM de verdade também tem erros sistemáticos: se entendeu mal uma
      categoria, erra igual nas duas vezes. O acordo entre rodadas não dispensa a amostra rotulada.
    </p>

    <h2>Erro de extração custa pouco; vazamento custa muito</h2>
    <p>
      O projeto mede o modelo de churn pela <a href="#/ml/avaliacao-classificacao/teoria">AUC</a>, em que 0,5 é o acaso e 1 é a
      separação perfeita. O baseline usa só o cadastro: a conta e o tempo de casa. O LLM acrescenta a
      categoria e a ameaça de cancelar. Como os dados são simulados, dá para testar
      também a categoria verdadeira de cada chamado.
    </p>
    ${figuraErroEVazamento()}
    <p>
      <strong>Um extrator imperfeito já compensa.</strong> Com ${porcento(humanos.concordancia)} de acerto na categoria, o modelo
      ficou a ${n3(auc.ideal - auc.llm)} de AUC do que teria com a categoria verdadeira. Nas 20 sementes, essa diferença nunca
      chegou a ${formatar(emVinteBases.tetoDoCustoDaCategoria)}. Erros aleatórios enfraquecem o efeito de uma feature, mas não o apagam.
      E havia pouco a perder: sem categoria nenhuma, só com o cadastro e a ameaça, a AUC já é ${n3(auc.semCategoria)}.
    </p>
    <p>
      A ameaça de cancelar é a feature forte, e nela o erro pesa mais. Com a ameaça sempre certa, a última AUC da figura iria de
      ${n3(honesta.llm)} a ${n3(honesta.ameacaCerta)}. Nesse último cenário, na média das 20 sementes, os erros na ameaça
      custam ${n3(emVinteBases.custoDoErro.ameaca)}, e os de categoria, ${n3(emVinteBases.custoDoErro.categoria)}.
      Antes de gastar semanas no prompt, meça quanto o erro de cada campo custa ao modelo.
    </p>
    <p>
      <strong>Texto também tem data.</strong> Em ${porcento(doFuturo)} dos chamados, o cliente diz "já pedi o cancelamento e quero
      a multa estornada". O LLM marcou a ameaça, exatamente como foi pedido. Só que esses chamados foram abertos depois do
      pedido de cancelamento, e na hora de prever eles ainda não existem. Sem eles, a AUC cai de ${n3(auc.llm)} para
      ${n3(honesta.llm)}.
    </p>
    <p>
      É o vazamento temporal da lição de <a href="#/ml/feature-engineering/teoria">feature engineering</a>, escondido dentro de um
      texto. Nem a validação do JSON nem a validação cruzada o acusam. Filtre os textos pela data <em>antes</em> de extrair. O
      projeto, que tem um chamado por cliente, descarta a linha inteira. Numa base real, fixe a data da previsão e descreva cada
      cliente com o que ele tinha escrito até ali.
    </p>

    <h2>Quarenta sugestões, uma escolhida</h2>
    <p>
      Pedir 40 features a um LLM leva um minuto. O perigo está no passo seguinte: testar todas e ficar com a melhor. Cada ganho
      medido é o ganho real mais um pouco de sorte, e o maior de 40 costuma ser o de quem teve mais sorte.
    </p>
    <p>
      No projeto, as 40 sugestões são ruído puro. Mesmo assim, a melhor mudou a AUC em ${comSinal(sugestao.noDesenvolvimento, 3)}
      nos dados de desenvolvimento, em que foi escolhida. Na <strong>reserva</strong> (<em>holdout</em>), linhas que ficaram fora
      da escolha, o efeito foi de ${comSinal(sugestao.naReserva, 3)}. Nas 20 sementes, sempre houve uma vencedora com ganho
      positivo: em média, ${comSinal(emVinteBases.sugestao.noDesenvolvimento, 3)} no desenvolvimento e
      ${comSinal(emVinteBases.sugestao.naReserva, 3)} na reserva. É a <strong>maldição do vencedor</strong>, a mesma do
      <a href="#/ml/ajuste-hiperparametros/teoria">ajuste de hiperparâmetros</a>. Há três defesas:
    </p>
    <ul>
      <li>
        <strong>Peça o porquê</strong> de cada sugestão e, antes de testar, descarte as que não têm um mecanismo plausível. Quem
        julga é você: o LLM justifica qualquer coisa.
      </li>
      <li><strong>Guarde uma reserva</strong> e use-a uma única vez, para confirmar a escolhida.</li>
      <li>
        <strong>Teste em grupos,</strong> e não uma a uma: as features de uso juntas, as de pagamento juntas. Cinco comparações
        dão menos chances à sorte do que quarenta.
      </li>
    </ul>
    <p>
      O pipeline final do projeto fica sem nenhuma sugestão, sem os chamados do futuro e sem as categorias em que as rodadas
      discordam. Na reserva, ele marca ${n3(final.comRevisao)}, contra ${n3(final.base)} do cadastro. Com as categorias
      discordantes, marcaria ${n3(final.semRevisao)}.
    </p>

    <h2>Custo e cache</h2>
    <p>
      O LLM lê e escreve em <strong>tokens</strong>, pedaços de palavra. Um token a cada quatro caracteres é uma estimativa
      grosseira: ela vem do inglês, e <a href="#/ia-generativa/como-funciona-llm/teoria">em português saem mais tokens</a>. Uma
      chamada custa os tokens de entrada vezes o preço da entrada, mais os de saída vezes o preço da
      saída.
    </p>
    <p>
      Suponha R$ 0,003 por mil tokens de entrada e R$ 0,015 por mil de saída. São preços hipotéticos; os reais mudam com
      frequência. Um chamado de 200 caracteres tem 50 tokens. Com um prompt de 250, a entrada soma 300, e a resposta tem 30. A
      chamada custa (300 × 0,003 + 30 × 0,015) ÷ 1.000 = R$ 0,00135. Parece nada, mas um milhão de chamados custa
      <strong>R$ 1.350</strong> a cada vez que a base é processada.
    </p>
    <ul>
      <li>
        <strong>Guarde as respostas num cache.</strong> A chave é o texto, mais a versão do prompt e a do LLM. No projeto, a
        economia foi de ${porcento(cache.economia)}, porque os 3.000 chamados simulados repetem ${cache.textos} textos. Chamados
        reais se repetem bem menos, mas o cache ainda evita pagar de novo ao reprocessar.
      </li>
      <li>
        <strong>Em textos curtos, o caro é o prompt fixo.</strong> Na conta acima, ele é 250 dos 300 tokens de entrada. Muitos
        provedores dão desconto quando um começo longo se repete (<em>prompt caching</em>), então ponha a parte fixa antes do
        texto.
      </li>
      <li>
        <strong>Registre as versões junto de cada resposta.</strong> Se o provedor atualiza o LLM, a urgência 4 de hoje pode ser a
        3 de ontem. A feature muda, e nenhum erro aparece.
      </li>
    </ul>

    <h2>LLM ou não, por perguntas</h2>
    ${tabela(
      ['Pergunta', 'Se sim', 'Se não'],
      [
        [
          'A informação está num texto livre que o modelo ignora?',
          'Considere extraí-la com um LLM.',
          'Peça só sugestões: envie o dicionário de dados, não as linhas.',
        ],
        [
          'Uma regra simples (palavras-chave, expressão regular) acerta quase tudo?',
          'Use a regra: é grátis, rápida e estável.',
          'Teste o LLM, com a regra de baseline.',
        ],
        [
          'Dá para rotular de 100 a 300 exemplos à mão?',
          'Meça o kappa e o efeito no modelo antes de escalar.',
          'Não ponha em produção sem alguma medida de qualidade.',
        ],
        [
          'Os textos têm data, e alguns são posteriores ao evento?',
          'Filtre pela data antes de extrair.',
          'Confirme que existiam na hora de prever.',
        ],
        [
          'Os dados são pessoais ou sensíveis?',
          'Anonimize, envie o mínimo ou use um modelo local.',
          'Use o provedor, com cache e versão registrada.',
        ],
      ],
    )}

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Transforma texto livre em colunas úteis.</li>
          <li>Traz conhecimento do domínio na hora de levantar ideias.</li>
          <li>Rotula grandes volumes muito mais depressa que pessoas.</li>
          <li>Escreve e revisa o código das features.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Alucina: inventa valores, categorias e até colunas.</li>
          <li>As respostas variam com a temperatura e com a versão.</li>
          <li>Cada chamada custa dinheiro e tempo.</li>
          <li>Traz riscos de privacidade e de vazamento.</li>
          <li>Não substitui a validação: uma sugestão plausível pode não ajudar em nada.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Uma operadora tem milhares de chamados em texto e quer usá-los para prever o churn. A equipe escreve este prompt, o mesmo
      que o projeto guiado supõe. Procure nele as seis partes:
    </p>
    ${codigo(PROMPT)}
    <p>Antes de processar a base inteira, ela faz um piloto e acompanha dois números:</p>
    <div class="formula">
      taxa de válidas = válidas ÷ total<br>ganho = AUC com as features do LLM<br>− AUC sem elas
    </div>
    <ol>
      <li>
        <strong>Extrair.</strong> O prompt roda com temperatura 0 em ${piloto.chamados} chamados, todos anteriores a qualquer
        pedido de cancelamento.
      </li>
      <li>
        <strong>Validar.</strong> São válidas ${piloto.validas} respostas, ou ${porcento(piloto.validas / piloto.chamados, 1)}. As
        outras ${quebradas}, com defeitos como texto livre e categoria fora da lista, recebem um valor padrão.
      </li>
      <li>
        <strong>Comparar.</strong> Em 100 chamados rotulados à mão, a concordância é ${formatar(piloto.concordancia)}, e o kappa,
        ${formatar(piloto.kappa)}.
      </li>
      <li>
        <strong>Medir.</strong> Na validação cruzada, a AUC vai de ${formatar(piloto.aucSem)}, só com a conta e o tempo de casa, a
        ${formatar(piloto.aucCom)}. O ganho é de ${formatar(piloto.aucCom - piloto.aucSem)}.
      </li>
      <li>
        <strong>Revisar.</strong> Consultado sobre outras features, o LLM sugere "dias desde o cancelamento". Ela só existe para
        quem já saiu: é vazamento, e a equipe a descarta.
      </li>
    </ol>
    ${figuraPiloto()}
    <p>
      A história é ilustrativa. No exercício "Reclamações viram features de churn", você refaz os passos 2 e 4 com as reclamações
      simuladas de um banco.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      A chamada ao LLM acontece fora do scikit-learn: uma vez só, com temperatura 0, e as respostas ficam gravadas em disco. Daí
      em diante, é uma tabela como outra qualquer. O arquivo abaixo seria o seu, só com chamados anteriores à data da previsão.
    </p>
    ${codigo(py`
      import json

      import pandas as pd
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import cohen_kappa_score
      from sklearn.model_selection import StratifiedKFold, cross_val_score
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      CATS = ['cobranca', 'sinal', 'atendimento', 'plano']
      PADRAO = {'categoria': 'invalida', 'urgencia': 3, 'cancelar': False}

      def ler(texto):
          try:
              r = json.loads(texto)
          except (ValueError, TypeError):  # não é JSON, ou a resposta veio vazia
              return None
          valida = (isinstance(r, dict)
                    and r.get('categoria') in CATS
                    and type(r.get('urgencia')) is int and 1 <= r['urgencia'] <= 5
                    and isinstance(r.get('cancelar'), bool))
          return r if valida else None

      df = pd.read_csv('chamados.csv')
      llm = pd.DataFrame([ler(t) or PADRAO for t in df['resposta_llm']], columns=list(PADRAO))

      # No one-hot, categoria_invalida é a coluna indicadora das respostas quebradas.
      base = df[['valor_conta', 'meses_cliente']]
      completa = base.join(pd.get_dummies(llm, columns=['categoria']))

      cv = StratifiedKFold(5, shuffle=True, random_state=0)
      modelo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
      for nome, X in [('sem', base), ('com', completa)]:
          auc = cross_val_score(modelo, X, df['churn'], cv=cv, scoring='roc_auc').mean()
          print(f'AUC {nome} o LLM: {auc:.3f}')

      # O kappa, nos chamados com rótulo humano e resposta válida.
      amostra = df['categoria_humana'].notna() & (llm['categoria'] != 'invalida')
      kappa = cohen_kappa_score(df['categoria_humana'][amostra], llm['categoria'][amostra])
      print(f'kappa: {kappa:.3f}')
    `)}
    <p>
      Extrair antes da validação cruzada não é vazamento, porque o LLM lê um chamado por vez e nunca vê o alvo. Passaria a ser se
      o prompt contasse quem cancelou.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Concordância entre anotadores:</strong> a escala do kappa está em Landis e Koch. Para mais de dois anotadores,
        procure o kappa de Fleiss e o alfa de Krippendorff.
      </li>
      <li>
        <strong>LLMs como anotadores:</strong> Gilardi, Alizadeh e Kubli comparam acerto, consistência e custo com os de pessoas.
      </li>
      <li>
        <strong>Várias amostras e confiança:</strong> no artigo da autoconsistência, Wang e colegas sorteiam vários raciocínios e
        ficam com a resposta mais votada.
      </li>
      <li>
        <strong>Erro de medida numa feature:</strong> o ruído puxa o coeficiente dela para zero. Em estatística, isso se chama
        atenuação, ou <em>regression dilution</em>.
      </li>
      <li>
        <strong>Prompts e saída estruturada:</strong> os recursos mudam depressa, então leia a documentação do seu provedor. No
        curso, o assunto continua em <a href="#/ia-generativa/engenharia-prompt/teoria">Padrões de prompt</a>.
      </li>
    </ul>
  `;
}
