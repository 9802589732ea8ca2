/*
 * Builds the theory page on fine-tuning as one string of HTML, in Portuguese. The measured numbers
 * come ready-made from medidas and vinteSementes; the code here picks, formats and places them,
 * apart from a few differences, ratios and one exponential worked out on the spot. Three private
 * table builders turn tuples of numbers into rows of cells, and teoria splices their output, the
 * figures and the code sample into the prose. No state is kept, and no table is built until teoria
 * runs. Tuples are read by position throughout, so the order of their elements is a contract with
 * the data modules, and sentences typed by hand around the numbers state conclusions that have to
 * agree with them.
 */
import { comSinal, formatar, n1, n3 } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/fine-tuning';
import { vinteSementes } from './dados';
import { figuraEscada, figuraEsquecimento, figuraLora, figuraPosto } from './figuras';

/**
 * Expects a value already on the 0 to 100 scale and does not multiply: 66 stands for 66%, while
 * 0.66 would print as less than one percent. Keep it to a single parameter. It is also handed
 * straight to map for the deduplication rows, and map passes the index as a second argument, which
 * is ignored now but would land in any optional parameter added later. Differences between two
 * percentages go through n1 or comSinal instead, since the page calls those points.
 */
const pct = (valor: number) => `${n1(valor)}%`;

/**
 * Rows follow the literal list of models, not the keys of medidas.memoria, so a model added to the
 * data stays out of the table until it is listed here too. The as const keeps '1B', '8B' and '70B'
 * as literal types, which lets them index memoria and gpus without a cast. Each memoria entry
 * supplies the three cells to the right of the model name, in the order of the headings: complete
 * training, LoRA, QLoRA. The prose in teoria relies on that order as well when it reads position 1
 * of '8B' as the LoRA total.
 */
const tabelaDaMemoria = () =>
  tabela(
    ['Modelo', 'Completo', 'LoRA, r = 16', 'QLoRA, r = 16'],
    (['1B', '8B', '70B'] as const).map((modelo) => [
      modelo,
      ...medidas.memoria[modelo].map((gb, i) => {
        // The index ties two parallel arrays together: position i in gpus must describe the same
        // form of training as position i in memoria. For '8B', i = 1 is LoRA in both. Reordering
        // one array alone would still compile and would pair a memory total with the GPU of
        // another column. The GPU is looked up, not derived from gb, so a changed memory estimate
        // needs its GPU entry checked as well.
        const gpu = medidas.gpus[modelo][i];
        // A falsy entry means that no single GPU is large enough, and the cell then says so in
        // words. The test is on truthiness, so an entry that is absent because the gpus array is
        // too short gives the same sentence as one left empty on purpose. Keep both arrays at the
        // same length, or a model that does fit would be reported as not fitting.
        const onde = gpu ? `GPU de ${gpu}` : 'não cabe em uma GPU';
        // Totals under 100 GB keep one decimal, because there a fraction can decide whether the
        // training fits: the 8B LoRA example in the prose adds 16 + 0.27 + 6 = 22.27 GB, shown
        // with one decimal against a 24 GB card. From 100 up the decimals are dropped, so 112
        // prints whole. The test looks at the unrounded value, and exactly 100 takes the branch
        // without decimals. The non-breaking space stops the unit from wrapping onto a line of its
        // own.
        return `${formatar(gb, gb < 100 ? 1 : 0)}&nbsp;GB<br><span class="texto-sec">${onde}</span>`;
      }),
    ]),
  );

/**
 * Compares the policies that the DPO section discusses, with the starting point first and the
 * length-corrected one last. The labels with β and α are typed by hand and nothing ties them to
 * the runs behind the numbers, so a run repeated with another β needs its label changed here. The
 * paragraphs after the table quote some of the same tuples directly, reading position 0 as quality
 * and position 1 as size, so the tuple order cannot change in this function alone.
 */
function tabelaDasPoliticas(): string {
  // Picks each policy by name, so a key renamed in medidas fails at compile time instead of
  // leaving a blank row. The digits in the keys carry the β without its comma: beta20 is shown as
  // 2,0, beta05 as 0,5 and beta01 as 0,1. The rdpo entry is labelled with the same β as beta05,
  // which makes those two rows the pair to compare when judging what the length term changes.
  const { referencia, beta20, beta05, beta01, rdpo } = medidas.politicas;
  // Returns four cells to match the four headings. Quality and size pass through the map so that
  // forte can wrap both in strong, and the spread flattens them back into the row; the KL cell
  // sits outside the map and stays plain even in a highlighted row. With forte set, a size of 200
  // becomes a bold "200 tokens", while the name and the KL are untouched. The size is interpolated
  // as stored, with no rounding, so the data has to carry it in the form readers should see.
  const linha = (
    nome: string,
    [qualidade, tamanho, kl]: readonly [number, number, number],
    forte = false,
  ) => [
    nome,
    ...[n3(qualidade), `${tamanho} tokens`].map((valor) => (forte ? `<strong>${valor}</strong>` : valor)),
    formatar(kl, 2),
  ];
  // The β rows go from 2,0 down to 0,1, so reading downwards follows the rein being loosened, as
  // the prose explains: the same margin of 0.3 needs a difference in gains of 0.6 at β = 0.5 but
  // of 3 at β = 0.1. Only the last row passes true, which makes R-DPO the one in bold. A new
  // policy needs a line here and its key in the destructuring above.
  return tabela(
    ['Política', 'Qualidade esperada', 'Tamanho médio', 'KL'],
    [
      linha('Referência', referencia),
      linha('DPO, β = 2,0', beta20),
      linha('DPO, β = 0,5', beta05),
      linha('DPO, β = 0,1', beta01),
      linha('R-DPO, β = 0,5 e α = 1', rdpo, true),
    ],
  );
}

/**
 * Shows the outcome of the publishing gate for each adapter. The decision is printed as it comes
 * from medidas and is not recomputed from the intervals beside it, so data and rule have to be
 * kept in step where the data is produced. The rule, as the prose states it, looks at interval
 * ends: a task interval from −1 to +4 fails because it includes zero, and a general one that
 * reaches −3.5 fails because it admits a drop of more than 3 points.
 */
function tabelaDoPortao(): string {
  // The four numbers share one type, so the compiler cannot notice two of them swapped; the order
  // is before, after, low end, high end. The first two are accuracies in percent, while the last
  // two bound the difference between them, in points, and are not a range around the second
  // accuracy. For 71, 89, 14 and 22 the cell reads 71 → 89 in percent, with +14 to +22 underneath.
  // The explicit sign is what tells readers that the second line is a change.
  const celula = ([antes, depois, baixo, alto]: readonly [number, number, number, number]) =>
    `${pct(antes)} → ${pct(depois)}<br><span class="texto-sec">${comSinal(baixo, 1)} a ${comSinal(alto, 1)}</span>`;
  // Every entry of medidas.portao becomes a row, so an adapter added to the data appears here
  // without a change to this function, in the insertion order of the keys as long as they are not
  // plain integers. The key itself is the visible name, which is why the first heading is empty.
  // The prose after the table speaks of v2 and v3 by name and quotes their results in fixed text,
  // so renaming a key or measuring again means rereading those sentences.
  return tabela(
    ['', 'Tarefa', 'Geral', 'Decisão'],
    Object.entries(medidas.portao).map(([nome, { tarefa, geral, decisao }]) => [
      nome,
      celula(tarefa),
      celula(geral),
      decisao,
    ]),
  );
}

/**
 * Takes no arguments and rebuilds the whole page on each call: the two data objects are unpacked
 * first, then the template is evaluated from top to bottom, calling each figure and table builder
 * at the point where its output belongs. An exception in any of them therefore aborts the page as
 * a whole; no part is rendered on its own. The same inputs are reused in several places, for
 * example the 40-example entry of excesso feeds both a table row and the ratio quoted below it.
 */
export function teoria(): string {
  // Positions carry the meaning here. Each excesso entry is LoRA then complete, so [40][1] /
  // [40][0] says how many times larger the error of complete training is. The two deduplication
  // pairs are validation then production, and their difference is the optimism. In limpo and
  // ruidoso, accuracy precedes the recall of cobrança; porEpoca holds general then task, keyed by
  // epoch; pesosDoDpo holds quality then size, already divided by β. With u ≈ 1.11, the size
  // weight is 1.11 ÷ 0.5 = 2.22, and e to that power gives about 9.2.
  const { excesso, semDedup, comDedup, curva, limpo, ruidoso, base, porEpoca, politicas, pesosDoDpo } =
    medidas;
  // These values show how far the single-run results of medidas move over twenty other seeds, so
  // they sit beside those numbers and never replace them. completoSobreLora and both entries of
  // quedaDoGeral are ranges, low end first; quedaComRuido holds averages. Drops are stored as
  // positive amounts, since the sentences already say that something fell. Take care with semDedup
  // and comDedup inside otimismo: they are single gaps in points, unlike the pairs of accuracies
  // with the same names unpacked from medidas. Values placed in the text without n1 appear exactly
  // as stored.
  const { completoSobreLora, postoCheio, otimismo, quedaComRuido, quedaDoGeral } = vinteSementes;

  // Interpolated numbers follow the data, but much of the text around them does not: the 66% to
  // beat, the crossing at 200 examples, the 160 validation tickets (20% of 800) and the 9 points
  // lost by v2 are typed in. After new measurements, read those sentences again. Object.entries
  // lists the integer keys of excesso in ascending order however they were written, so that table
  // always grows downwards. The worked example and the Python sample are fixed text too: the
  // stated factor of 2 comes from lora_alpha = 32 over r = 16 and must change with either. Inside
  // the sample, a backtick would end the nested template.
  return html`
    <h2>O que é</h2>
    <p>
      Uma loja classifica dois milhões de tickets de suporte por mês. O prompt tem 3.000 tokens de regras e exemplos, e mesmo
      assim o modelo erra o formato de vez em quando. Há outro caminho: mostrar a ele alguns milhares de tickets já
      classificados e deixar que os pesos aprendam as regras.
    </p>
    <p>
      Isso é o <strong>fine-tuning</strong>, ou ajuste fino: continuar o treino de um modelo pronto, o
      <strong>modelo-base</strong>, com os seus exemplos. Ele muda o comportamento: o formato da saída, o estilo, o acerto numa
      tarefa estreita. O prompt e o <a href="#/ia-generativa/rag-fundamentos/teoria">RAG</a>, que busca trechos de
      documentos e os põe no prompt, mudam só o que o modelo lê. O
      fine-tuning muda o próprio modelo.
    </p>
    <p>Os tipos diferem nos exemplos que usam:</p>
    <ul>
      <li>
        <strong>SFT (ajuste supervisionado):</strong> pares de pedido e resposta ideal, em formato de conversa. A perda, o erro
        que o treino diminui, é calculada só nos tokens da resposta: você quer ensinar a responder, não a perguntar. Na
        biblioteca TRL, quando a conversa inteira vem num campo <code>messages</code>, isso pede
        <code>assistant_only_loss=True</code>.
      </li>
      <li>
        <strong>Preferências, com DPO (otimização direta de preferências):</strong> um pedido e duas respostas, a escolhida e a
        rejeitada. Serve quando comparar é mais fácil que escrever a resposta ideal. O método clássico, o RLHF
        (aprendizado por reforço com feedback humano), tem duas fases: treina com esses pares um modelo de recompensa, que dá
        nota às respostas, e depois ajusta o modelo para tirar notas altas. O DPO dispensa o modelo de recompensa e aprende
        direto dos pares.
      </li>
      <li>
        <strong>Destilação:</strong> um modelo grande escreve as respostas, e um pequeno é treinado nelas. Leia antes os termos
        de uso: muitos provedores restringem o treino de outros modelos com as saídas dos seus.
      </li>
    </ul>
    <p>E qualquer um deles pode ser treinado de três formas:</p>
    <ul>
      <li><strong>Completo:</strong> todos os pesos mudam. É o que mais pede memória, e o resultado é outra cópia inteira do modelo.</li>
      <li>
        <strong>LoRA (adaptação de posto baixo):</strong> os pesos ficam congelados. Ao lado de cada matriz escolhida, treina-se
        um desvio B × A, o produto de duas matrizes finas, em geral com 4 a 64 de largura. Essas matrizes formam o
        <strong>adaptador</strong>, um arquivo de megabytes para um modelo de gigabytes.
      </li>
      <li>
        <strong>QLoRA:</strong> é o LoRA com o modelo-base <strong>quantizado</strong>, com cada peso arredondado para caber em
        4 bits. Os adaptadores continuam em 16. Assim, um modelo de 7 bilhões de parâmetros treina com folga numa GPU de 24 GB.
      </li>
    </ul>

    <h2>Intuição</h2>
    <p>
      Uma tabuada de 10 por 10 tem 100 números, mas 20 bastam para refazê-la: os da primeira coluna e os da primeira linha. Ela é
      uma coluna vezes uma linha, e por isso se diz que tem posto 1. O <strong>posto</strong> de uma matriz é o menor número de
      tabuadas assim que é preciso somar para obtê-la.
    </p>
    <p>
      O LoRA aposta que a <em>mudança</em> de que uma tarefa estreita precisa tem posto baixo. O modelo já sabe português e já
      sabe o que é um boleto; falta pouco. Uma mudança de posto r numa matriz d × k se escreve como B × A, com r colunas em B e
      r linhas em A. São r × (d + k) números, em vez de d × k.
    </p>
    ${figuraLora()}
    <p>
      Treinar ficou barato. Juntar bons exemplos e avaliar o resultado continua caro. Por isso, a primeira pergunta é se você
      precisa mesmo de um fine-tuning.
    </p>
    ${figuraEscada()}
    <p>
      <strong>O fine-tuning ensina formato, não fatos.</strong> Treine um modelo na tabela de preços, e ele aprende muito bem a
      falar de preços. Os valores, ele guarda mal, não sabe dizer de onde vieram e continua repetindo depois do reajuste.
      Conhecimento que muda, que é privado ou que precisa de fonte vai para o RAG. Os dois se combinam: o RAG traz o fato, e o
      modelo ajustado responde do seu jeito.
    </p>
    <p>
      <strong>O modelo esquece.</strong> Os pesos que aprendem a tarefa nova são os mesmos que faziam todo o resto. Quando o
      resto piora muito, chama-se <strong>esquecimento catastrófico</strong>. O LoRA reduz o risco, mas não o elimina: W fica
      intacta, só que quem responde é W + B × A. Por isso o <strong>golden set</strong>, o conjunto fixo de perguntas com
      gabarito em que você mede cada versão, precisa de duas partes: a tarefa e as capacidades gerais.
    </p>
    <p>
      <strong>Os dados decidem.</strong> O modelo imita os exemplos, inclusive nos defeitos. De algumas centenas a alguns
      milhares costumam bastar, se forem bons e coerentes entre si. Tire as duplicatas antes de separar a validação. Descarte as
      respostas vazias ou cortadas. E confira se o formato da conversa no treino é o mesmo que o modelo vai ver em produção.
    </p>

    <h2>O treino, medido</h2>
    <p>
      Os números desta seção vêm do projeto guiado, que você refaz no laboratório. Nele, pequenos modelos em numpy e um
      classificador de texto fazem o papel do modelo de linguagem, e os dados são simulados. Os efeitos são os que aparecem num
      treino de verdade. O tamanho de cada um, você terá de medir no seu caso.
    </p>

    <h3>A memória decide a forma do treino</h3>
    <p>
      Um parâmetro em treino ocupa cerca de 16 bytes: 2 do peso, 2 do gradiente, 4 de uma cópia mais precisa do peso e 8 das duas
      médias que o otimizador <a href="#/deep-learning/treinamento/teoria">Adam</a> guarda. Um parâmetro congelado ocupa só
      2 bytes, ou meio byte em 4 bits. Somam-se as
      <strong>ativações</strong>, os resultados intermediários guardados para calcular o gradiente. A tabela estima o total para
      modelos de cerca de 1, 8 e 70 bilhões de parâmetros, e diz qual é a menor GPU que serve, entre as de 24, 48 e 80 GB.
    </p>
    ${tabelaDaMemoria()}
    <p>
      Refaça o 8B em LoRA. A base ocupa 8 bilhões × 2 bytes = 16 GB. O adaptador cobre 4 matrizes em 32 camadas e tem
      16 × (4096 + 4096) × 4 × 32 = 16.777.216 parâmetros; a 16 bytes cada, são 0,27 GB. Com 6 GB de ativações, o total é
      ${n1(medidas.memoria['8B'][1])} GB. Cabe por pouco: um lote maior ou textos mais longos já estouram a GPU.
    </p>
    <p>
      Quem pesa é o modelo-base, e diminuir o r quase não ajuda. O que ajuda é encolher a base. É assim que o QLoRA leva o 70B a
      uma só GPU de 48 GB.
    </p>

    <h3>O posto do LoRA e o número de exemplos</h3>
    <p>
      No projeto, o modelo é uma única matriz de 32 × 32, e a tarefa nova pede uma mudança de posto 4. Os dados têm ruído, e nem
      o modelo perfeito erra menos que 0,09: esse é o piso. Treinamos cinco LoRAs nos mesmos 300 exemplos.
    </p>
    ${figuraPosto()}
    <p>
      Faltar posto custa muito; sobrar custa pouco. Com poucos exemplos, porém, a liberdade a mais sai cara. A tabela mostra o
      erro acima do piso:
    </p>
    ${tabela(
      ['Exemplos', 'LoRA, r = 4 (256 parâmetros)', 'Completo (1.024 parâmetros)'],
      Object.entries(excesso).map(([n, erros]) => [n, ...erros.map(n3)]),
    )}
    <p>
      Cada exemplo traz 32 números de resposta. Quarenta exemplos trazem 40 × 32 = 1.280, pouco mais de um para cada parâmetro do
      treino completo, que acaba decorando o ruído. O LoRA tem 5 por parâmetro. Acima do piso, o completo erra
      ${n1(excesso[40][1] / excesso[40][0])} vezes mais (em vinte outras sementes, de ${n1(completoSobreLora[0])} a
      ${n1(completoSobreLora[1])} vezes). Com 320 exemplos, os dois estão quase no piso.
    </p>
    <p>
      O LoRA vence aqui porque a mudança tem posto 4 por construção. Repetimos a conta com uma mudança de posto 32 e 320
      exemplos, e o resultado se inverteu: o LoRA de posto 4 ficou ${formatar(postoCheio.lora, 2)} acima do piso, e o completo,
      ${formatar(postoCheio.completo, 2)}. Em modelos de verdade, Biderman e colegas (2024) viram algo parecido ao ensinar
      programação e matemática. O treino completo fez mudanças de posto alto e aprendeu mais. Também esqueceu mais.
    </p>

    <h3>Os dados: duplicatas e rótulos ruins</h3>
    <p>
      A coleta de tickets tem ${formatar(medidas.registros, 0)} linhas, mas só 800 tickets distintos. O resto são cópias, em
      maiúsculas ou com um espaço a mais. Separe 20% ao acaso, e a validação se enche de cópias do que o modelo viu no treino.
    </p>
    ${tabela(
      ['Separação', 'Acerto na validação', 'Acerto em produção'],
      [
        ['Com as cópias', ...semDedup.map(pct)],
        ['Deduplicando antes', ...comDedup.map(pct)],
      ],
    )}
    <p>
      As cópias rendem ${n1(semDedup[0] - semDedup[1])} pontos de otimismo. Deduplicar não melhorou o modelo: consertou a
      medida. Em vinte outras sementes, o otimismo médio caiu de ${n1(otimismo.semDedup)} pontos para ${n1(otimismo.comDedup)}.
      Sobra o acaso de uma validação de só 160 tickets, que chegou a errar por ${otimismo.maiorDesvioComDedup} pontos, para
      cima e para baixo.
    </p>
    <p>
      E quantos exemplos anotar? Treine com cada vez mais e acompanhe o acerto: é a <strong>curva de aprendizado</strong>. O
      número a vencer é o do modelo-base com o melhor prompt, que o projeto fixa em 66%. Com 50 exemplos, o treino acerta
      ${pct(curva[50])}, e com 100, ${pct(curva[100])}: ainda perde. Passa o prompt com 200 (${pct(curva[200])}) e chega a
      ${pct(curva[500])} com 500. Com 2.000, fica em ${pct(curva[2000])}. A curva achatou porque muitos tickets citam dois
      assuntos, e nada no texto diz qual é o principal. Anotar mais não resolve isso.
    </p>
    <p>
      Agora, um anotador apressado marca como cancelamento cerca de 35% dos tickets de cobrança. Os 2.000 exemplos dele dão
      ${pct(ruidoso[0])} de acerto, contra ${pct(limpo[0])} de 500 exemplos limpos. Parece pouco. Mas o <strong>recall</strong>
      de cobrança, a fração dos tickets de cobrança que o modelo reconhece, cai de ${pct(limpo[1])} para ${pct(ruidoso[1])}.
    </p>
    <p>
      A média esconde o estrago. Cobrança é só um sexto do tráfego, e parte do que ela perde nos tickets ambíguos as outras
      classes ganham. Nas vinte sementes, o acerto caiu em média ${n1(quedaComRuido.acuracia)} ponto, e o recall de cobrança,
      ${quedaComRuido.recall}. Olhe sempre o recall de cada classe.
    </p>

    <h3>Esquecimento e replay</h3>
    <p>
      Um classificador acerta ${pct(base[0])} no uso geral. Continuamos o treino dele só com os 400 exemplos de uma tarefa nova.
      Depois de 10 épocas, isto é, 10 passadas pelos exemplos, ele acerta ${porEpoca[10][1]}% da tarefa. Outras 20 épocas não
      acrescentam nada a ela, e o uso geral continua caindo, até ${pct(porEpoca[30][0])}.
    </p>
    ${figuraEsquecimento()}
    <p>
      O treino só protege o que entra na perda. Se nenhum exemplo cobra o uso geral, estragá-lo sai de graça. O
      <strong>replay</strong> mistura exemplos gerais aos da tarefa, e o treino passa a procurar pesos que sirvam aos dois. Nas
      vinte sementes, 30 épocas custaram de ${quedaDoGeral.semReplay[0]} a ${quedaDoGeral.semReplay[1]} pontos do uso geral.
      Com metade dos exemplos vindo do replay, custaram de ${n1(quedaDoGeral.comReplay[0])} a ${quedaDoGeral.comReplay[1]}.
    </p>
    <p>
      Num modelo de linguagem, os remédios são os mesmos: menos épocas, uma taxa de aprendizado menor e uma parte de conversas
      gerais nos dados. E meça as capacidades gerais a cada versão, porque a perda do treino não avisa.
    </p>

    <h3>DPO: o beta e o viés de tamanho</h3>
    <p>
      O DPO compara o modelo em treino, chamado de <strong>política</strong>, com uma cópia congelada do ponto de partida, a
      <strong>referência</strong>. O ganho de uma resposta é a log-probabilidade dela na política menos a da referência. A
      <strong>margem</strong> de um par é m = β × (ganho da escolhida − ganho da rejeitada), e a perda é
      ln(1 + e<sup>−m</sup>).
    </p>
    <p>
      Com β = 0,1, se a escolhida ganhou 2 e a rejeitada perdeu 1, a margem é 0,3. A perda, que começa em ln 2 ≈ 0,693, caiu para
      0,554. O β funciona como uma rédea: quanto menor ele é, mais a política precisa se afastar da referência para chegar à
      mesma margem. A <strong>divergência KL</strong> mede esse afastamento, e vale zero quando as duas são iguais.
    </p>
    <p>
      No projeto, cada prompt tem 8 respostas candidatas, cada uma com uma qualidade, de 0 a 1, e um tamanho. O anotador simulado
      dá peso 6 à qualidade e peso 1 a cada 100 tokens: ele gosta de respostas longas. A política também tem dois pesos, w, um
      para cada coisa. Em 1.200 pares, o DPO encontra u = β × w ≈ (6,6; 1,11). Aprendeu o gosto do anotador, com o vício junto.
    </p>
    ${tabelaDasPoliticas()}
    <p>
      Com β = 0,5, os pesos são w = u ÷ 0,5 ≈ (${n1(pesosDoDpo[0])}; ${formatar(pesosDoDpo[1], 2)}). Entre duas respostas que
      só diferem no tamanho, 100 tokens a mais deixam uma delas e<sup>${formatar(pesosDoDpo[1], 2)}</sup> ≈
      ${n1(Math.exp(pesosDoDpo[1]))} vezes mais provável que a outra. O tamanho médio vai de ${politicas.referencia[1]} para
      ${politicas.beta05[1]} tokens, e você paga por cada um. Subir o β freia o tamanho, mas freia também a qualidade.
    </p>
    <p>
      O <strong>R-DPO</strong>, de Park e colegas (2024), soma à margem α × (tamanho da escolhida − tamanho da rejeitada). Quando
      a escolhida é mais longa, parte da preferência já está explicada, e a política não precisa aprendê-la. O tamanho cai para
      ${politicas.rdpo[1]} tokens, e a qualidade sobe para ${n3(politicas.rdpo[0])}: a resposta longa e fraca deixa de vencer a
      curta e boa.
    </p>
    <p>
      Aqui, α = 1 por 100 tokens é exatamente o vício que pusemos no anotador. Na prática você não o conhece, e escolhe α na
      validação. Passar do ponto também estraga: com α = 2, as respostas ficaram em média ${vinteSementes.encurtaComAlfa2}% mais
      curtas que as da referência. O gosto por respostas longas aparece em anotadores humanos e em LLMs usados como juízes.
      Meça o tamanho médio antes e depois de todo DPO.
    </p>

    <h3>O portão antes de publicar</h3>
    <p>
      Três adaptadores responderam às mesmas perguntas que o modelo-base: 400 da tarefa e 600 gerais. A regra foi combinada
      antes. Só se publica se o intervalo de 95% do ganho na tarefa fica todo acima de zero, e se o do uso geral não admite uma
      queda de mais de 3 pontos. A tabela traz o acerto antes e depois e, embaixo, o intervalo da diferença, em pontos.
    </p>
    ${tabelaDoPortao()}
    <p>
      O v2 é o melhor na tarefa e o pior para publicar: perde mais de 9 pontos no uso geral. Quem medisse só a tarefa escolheria
      justamente ele. O v3 acerta 7 perguntas a mais em 400, menos de 2 pontos, e isso cabe no ruído: o intervalo inclui o zero.
    </p>
    <p>
      O intervalo vem do <strong>bootstrap pareado</strong>. Sorteie 400 perguntas entre as 400, com reposição, e calcule nelas
      a diferença entre depois e antes. Repita 2.000 vezes e fique com os 95% centrais. É pareado porque o mesmo sorteio vale
      para os dois modelos: uma pergunta que os dois erram não mexe na diferença.
    </p>

    <h3>Fine-tuning, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se sim'],
      [
        ['1. O conhecimento muda ou precisa de fonte?', 'Use RAG.'],
        ['2. Falta medir o modelo-base com o melhor prompt?', 'Meça antes de treinar. É o número a vencer.'],
        [
          '3. A base cabe na GPU em 16 bits, com as ativações?',
          'Use LoRA; se não cabe, QLoRA. O treino completo de um 8B já pede várias GPUs.',
        ],
        ['4. A coleta pode ter cópias?', 'Normalize e deduplique antes de separar a validação.'],
        ['5. A curva de aprendizado achatou?', 'Pare de anotar e confira os rótulos, classe por classe.'],
        ['6. O treino é longo, numa tarefa estreita?', 'Use replay e meça as capacidades gerais.'],
        [
          '7. Os pares de preferência favorecem as respostas longas?',
          'Meça o tamanho médio. Use um termo de tamanho ou pares de tamanhos parecidos.',
        ],
        [
          '8. Você tem os intervalos do ganho na tarefa e da queda no geral?',
          'Publique só com ganho seguro e queda dentro do limite.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li><strong>Um formato ou estilo que o prompt não segura:</strong> o tom da marca, a estrutura de um laudo, o jargão de uma área.</li>
      <li>
        <strong>Uma tarefa estreita, de alto volume:</strong> um modelo pequeno ajustado toma o lugar de um grande, ou uma
        instrução de 3.000 tokens vira uma de 200. A economia se repete a cada requisição.
      </li>
      <li><strong>Latência:</strong> um modelo menor, com um prompt menor, responde mais cedo.</li>
      <li><strong>Destilação:</strong> o modelo grande já resolve a tarefa, e as respostas dele, revisadas, viram os exemplos do pequeno.</li>
      <li>
        <strong>Quando não usar:</strong> os fatos mudam; você ainda não tem um golden set; ou só há algumas dezenas de
        exemplos, que cabem no próprio prompt.
      </li>
      <li>
        <strong>Onde treinar:</strong> no serviço de um provedor, você envia os exemplos e não cuida de GPUs, mas em geral não
        leva os pesos. Com um modelo aberto e as bibliotecas PEFT e TRL, o adaptador é seu, e o trabalho de servi-lo também.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Formato e estilo consistentes, sem um prompt enorme.</li>
          <li>Um modelo menor e mais barato pode dar conta da tarefa.</li>
          <li>LoRA e QLoRA cabem numa GPU comum.</li>
          <li>Os adaptadores são pequenos, e um só modelo-base serve vários.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Juntar e limpar os dados dá muito trabalho.</li>
          <li>Não serve para conhecimento que muda.</li>
          <li>O modelo pode esquecer o que sabia, inclusive a recusar pedidos perigosos.</li>
          <li>Pede avaliação antes e depois, e um treino novo a cada troca do modelo-base.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Um modelo de 7 bilhões de parâmetros tem 32 camadas. Em cada uma, vamos pôr um LoRA de posto r = 8 nas quatro matrizes da
      atenção (consulta, chave, valor e saída), todas com d = k = 4096. Quantos parâmetros são treinados, e em que GPU?
    </p>
    <div class="formula">
      por matriz = r × (d + k)<br>
      total = r × (d + k) × matrizes × camadas<br><br>
      porcentagem = 100 × total<br>÷ parâmetros do modelo<br><br>
      memória em GB =<br>parâmetros × bits ÷ 8 ÷ 10⁹
    </div>
    <ol>
      <li><strong>Por matriz:</strong> 8 × (4096 + 4096) = 65.536. A matriz inteira tem cerca de 16,8 milhões.</li>
      <li><strong>Total:</strong> 65.536 × 4 × 32 = 8.388.608, cerca de 8,4 milhões.</li>
      <li><strong>Porcentagem:</strong> 8,4 milhões em 7 bilhões são 0,12% do modelo.</li>
      <li><strong>Memória da base:</strong> em 16 bits, 7 × 16 ÷ 8 = 14 GB. Em 4 bits, 3,5 GB.</li>
      <li><strong>Treino completo:</strong> 7 bilhões × 16 bytes = 112 GB, sem contar as ativações.</li>
    </ol>
    <p>
      Em treino, os adaptadores ocupam 8,4 milhões × 16 bytes ≈ 0,13 GB. O QLoRA pede então 3,5 + 0,13 ≈ 3,6 GB mais as
      ativações, e sobra lugar numa GPU de 24 GB. O treino completo pede mais de uma GPU de 80 GB. Salvo a 2 bytes por
      parâmetro, o adaptador é um arquivo de cerca de 17 MB.
    </p>
    <p>
      Terminado o treino, suponha que a tarefa foi de 71% para 89%, e o uso geral, de 82% para 80%. É uma boa troca, se o
      intervalo dessa queda couber no limite que você combinou. Se o geral tivesse ido a 65%, seria esquecimento: treine de novo
      com menos épocas, uma taxa menor ou replay.
    </p>
    <p>O laboratório abre com esta mesma conta. Troque o modelo, o posto e as matrizes, e veja o que mexe de fato na memória.</p>

    <h2>Como usar no código</h2>
    <p>
      O programa faz um SFT com QLoRA e, em seguida, um DPO. A biblioteca transformers carrega o modelo, a PEFT cria o adaptador
      e a TRL treina. Com os dados divididos em <code>prompt</code> e <code>completion</code>, a perda já cai só na resposta. O
      desvio B × A entra multiplicado por <code>lora_alpha</code> ÷ <code>r</code>, que aqui dá 2. Você precisa de uma GPU que
      aceite o formato bfloat16 e a bitsandbytes, a biblioteca dos 4 bits. Repare que o DPO recarrega a base em 16 bits: com
      um modelo grande, faça a conta da memória também para essa parte.
    </p>
    ${codigo(py`
      # para rodar no seu PC (não roda neste app), com GPU
      # pip install "transformers>=5.18" "trl>=1.13" "peft>=0.21" "bitsandbytes>=0.50" datasets
      import torch
      from datasets import load_dataset
      from peft import AutoPeftModelForCausalLM, LoraConfig
      from transformers import BitsAndBytesConfig
      from trl import DPOConfig, DPOTrainer, SFTConfig, SFTTrainer

      MODELO = 'Qwen/Qwen2.5-0.5B-Instruct'  # troque pelo seu

      # Um exemplo por linha do arquivo:
      # {"prompt": [{"role": "user", "content": "..."}],
      #  "completion": [{"role": "assistant", "content": "..."}]}
      dados = load_dataset('json', data_files={'treino': 'treino.jsonl', 'validacao': 'validacao.jsonl'})

      quatro_bits = BitsAndBytesConfig(
          load_in_4bit=True, bnb_4bit_quant_type='nf4',
          bnb_4bit_compute_dtype=torch.bfloat16, bnb_4bit_use_double_quant=True)
      lora = LoraConfig(
          r=16, lora_alpha=32, lora_dropout=0.05, task_type='CAUSAL_LM',
          # Consulta, chave, valor e saída. Os nomes mudam com a família do modelo.
          target_modules=['q_proj', 'k_proj', 'v_proj', 'o_proj'])

      sft = SFTTrainer(
          model=MODELO,
          args=SFTConfig(
              output_dir='saida-sft', num_train_epochs=2, learning_rate=1e-4,
              # Soma os gradientes de 4 lotes de 4: um passo a cada 16 exemplos
              per_device_train_batch_size=4, gradient_accumulation_steps=4,
              eval_strategy='steps', eval_steps=50,
              model_init_kwargs={'dtype': torch.bfloat16}),
          train_dataset=dados['treino'],
          eval_dataset=dados['validacao'],
          quantization_config=quatro_bits,  # sem esta linha, é LoRA comum
          peft_config=lora)
      sft.model.print_trainable_parameters()
      sft.train()
      sft.save_model('adaptador-sft')  # só o adaptador, sem o modelo-base
      del sft  # solta o modelo antes de carregar o próximo

      # DPO a partir do adaptador salvo, agora com a base em 16 bits.
      # Cada linha tem "prompt", "chosen" e "rejected", três listas de mensagens.
      preferencias = load_dataset('json', data_files='preferencias.jsonl', split='train')
      modelo = AutoPeftModelForCausalLM.from_pretrained('adaptador-sft', is_trainable=True, dtype=torch.bfloat16)
      dpo = DPOTrainer(
          model=modelo,  # a referência é uma cópia congelada deste adaptador
          # Um adaptador pede taxa maior que o padrão, 1e-6, que é o do treino completo
          args=DPOConfig(output_dir='saida-dpo', beta=0.1, learning_rate=1e-5),
          train_dataset=preferencias)
      dpo.train()
      dpo.save_model('adaptador-dpo')
    `)}
    <p class="destaque">
      ⚠️ Antes de treinar, rode o golden set no modelo-base com o melhor prompt. Depois, rode no modelo ajustado a tarefa e as
      capacidades gerais. Guarde com o adaptador as versões dos dados, do modelo-base e das bibliotecas: ele só funciona com o
      modelo-base em que foi treinado.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>LoRA ou treino completo?</strong> Biderman e colegas (2024) comparam os dois em programação e matemática. O
        título resume: o LoRA aprende menos e esquece menos.
      </li>
      <li>
        <strong>O QLoRA por dentro:</strong> Dettmers e colegas (2023) explicam o formato NF4, a quantização dupla e os
        otimizadores paginados. Depois de ler, refaça a tabela de memória para o seu modelo.
      </li>
      <li><strong>Melhor ou só mais longo?</strong> Park e colegas (2024) medem quanto do ganho do DPO vem apenas do tamanho das respostas.</li>
      <li>
        <strong>Um livro:</strong> <em>AI Engineering</em>, de Chip Huyen (2025), tem um capítulo sobre fine-tuning e outro sobre
        como montar os dados, e sobe a mesma escada: prompt, RAG, fine-tuning.
      </li>
    </ul>
  `;
}
