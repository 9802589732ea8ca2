/*
 * Builds the theory page of a lesson on technical debt in machine learning as one HTML string. The
 * prose is fixed text, while the measured results come from medidas, emVinteSementes and
 * noProjeto, so the same measurement can feed a sentence, a table and the closing before-and-after
 * summary without being typed twice. teoria() first unpacks those objects into short locals, then
 * places them in the template through formatters, table helpers and three figure functions. It
 * takes no arguments and changes no shared state. The Python in HABITOS is only displayed to the
 * reader, and is not what produced the numbers.
 */
import { comSinal, formatar, inteiro, n3, n4, p1, porcento } from '../../../src/formato';
import { codigo, forte, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/divida-tecnica';
import { emVinteSementes, noProjeto } from './dados';
import { figuraAluguel, figuraLaco, figuraSistema } from './figuras';

/**
 * Python shown as text near the end of the page. In responder, bisect_left counts the scores
 * strictly below p, so referencia must be sorted and not empty: with [0.1, 0.2, 0.3, 0.4, 0.5] and
 * p = 0.5 the percentile is 4/5 = 0.8, which already denies. The decision uses the unrounded
 * percentile, so 0.7996 is shown as 0.8 but approves. In decidir, exploring 5% gives a weight of
 * 1/0.05 = 20, and a refusal has no weight because it yields no label. In flags_paradas, a flag
 * missing on some day of the window contributes None, so a recently created flag is not listed.
 */
const HABITOS = py`
  # para rodar no seu PC (não roda neste app) · conferido em dez/2026
  import random
  from bisect import bisect_left


  def responder(p, referencia, versao):
      """O contrato. referencia: os escores desta versão, em ordem."""
      percentil = bisect_left(referencia, p) / len(referencia)
      return {'versao': versao,
              'percentil': round(percentil, 3),
              'decisao': 'nega' if percentil >= 0.8 else 'aprova'}


  def decidir(p, limiar=0.3, exploracao=0.05):
      """Grave o resultado: o peso vai para o próximo treino."""
      if p < limiar:
          return {'aprova': True, 'explorado': False, 'peso': 1.0}
      if random.random() < exploracao:
          return {'aprova': True, 'explorado': True, 'peso': 1 / exploracao}
      return {'aprova': False, 'explorado': False, 'peso': None}


  def flags_paradas(historico, dias=90):
      """Cada flag devolvida vira uma tarefa de remoção."""
      janela = historico[-dias:]
      return [flag for flag in janela[-1]
              if len({dia.get(flag) for dia in janela}) == 1]
`;

/** Uma contagem em porcentagem dos clientes do teste. */
const dosClientes = (quantos: number) => formatar((100 * quantos) / medidas.clientes, 1);

/**
 * Evaluates the whole page in one expression, so a missing measurement surfaces here and not in
 * one section alone. Many figures in the prose are typed by hand and do not follow the data: the 9
 * inherited columns, the 10 flags of which 3 are alive, the 12 CI configurations, the 3% monthly
 * failure rate, the 8,000 candidates per cycle and claims such as "mais de três quartos". After
 * the measurements are regenerated, read those sentences against the new values. The conclusions
 * are fixed as well, for instance that AUC hardly moved or that the lean model ties with the full
 * one.
 */
export function teoria(): string {
  // The measurements use different units, and the template converts them where they are printed.
  // quebra.estrago is an AUC difference, so 0.25 would be multiplied by 100 to read as 25 points,
  // while the last table prints it unscaled. Counts of clients go through dosClientes, which
  // divides by medidas.clientes: 150 out of 3,000 would give 5%. Pairs are read by position:
  // consumidor.cru and consumidor.percentil hold version 1 and then version 2, and flags.caminhos
  // and flags.testados hold the full set of flags and then the live ones. Swapping a pair would
  // put figures under the wrong heading with no type error.
  const { aucTodas, aucEnxuto, entrelacamento, dependencias, quebra, cascata, consumidor, laco, flags } =
    medidas;
  // The two models compared through the page, the full one and the lean one. The tables map over
  // [todas, enxuto] in that order, which has to match the "Antes" and "Depois" headings. Risk
  // grows with fontes, the number of source systems, and not with features: 5 systems failing in
  // 3% of months would give 12 × 5 × 0.03 = 1.8 incidents a year and a 0.97^60 ≈ 16% chance of a
  // clean year. The template writes 12, 0.03 and 0.97 by hand beside the stored results, so a
  // different failure rate must be changed in the data and in that paragraph together.
  const { todas, enxuto } = dependencias;
  // Turns the list of [feature, drop] pairs into a lookup by name, so the text can ask for renda
  // and renda_declarada whatever their position in the list. If a name appeared twice, the later
  // pair would win. Object.fromEntries loses the set of key names, and the cast puts back the
  // names taken from the type of medidas.quedas; it checks nothing at run time. The drops are
  // printed as points without scaling, unlike quebra.estrago. They are shown beside
  // quedaSemAsDuasRendas because columns that cover for each other can have small single drops and
  // a much larger joint one, so single drops must not be added up.
  const queda = Object.fromEntries(medidas.quedas) as Record<(typeof medidas.quedas)[number][0], number>;
  // The keys contain spaces and a plus sign, so they are quoted and renamed here. Their order in
  // cascata.sistemas matters: the table takes its headings from Object.keys, which returns such
  // keys in insertion order, while nosTres writes its cells in the fixed order a1ComB, a2ComB, a2.
  // If the data listed 'A2 sozinho' first, the headings would move and the cells would not, and
  // each number would sit under another system's name. A fourth system would likewise add a
  // heading with no cell below it until nosTres is extended.
  const { 'A1 + B': a1ComB, 'A2 + B': a2ComB, 'A2 sozinho': a2 } = cascata.sistemas;
  // Builds one row of the cascade table: the label, then the same measure for the three systems.
  // The formatter is a parameter because the AUC row and the two rates are shown differently. The
  // number is formatted before forte wraps it, since forte receives display text. The middle cell
  // is the emphasised one because A2 + B is the combination the section is about, where a better
  // first model makes the whole worse. medida is limited to the keys of a2, so a misspelt measure
  // fails at compile time. Labels are written as HTML, which is why a caller passes "p &lt; 25%"
  // with the sign escaped.
  const nosTres = (nome: string, medida: keyof typeof a2, formato: (valor: number) => string) => [
    nome,
    formato(a1ComB[medida]),
    forte(formato(a2ComB[medida])),
    formato(a2[medida]),
  ];
  // What the correction B learned: its logit is logit × (the logit of A) + constante + porAno ×
  // (years of CNPJ). With invented values of 1, 0.5 and −0.1, a new company gains 0.5, one of 5
  // years is unchanged and one of 10 years loses 0.5. When A2 already contains that adjustment, B
  // applies it a second time, which is the double counting the text explains. The sentence says B
  // "tira" an amount per year and prints −porAno, so it reads properly only while porAno is
  // negative; a retrained B with another sign needs other wording.
  const { logit, constante, porAno } = cascata.correcao;
  // Index 5 is the sixth cycle, since the arrays count from 0, and the headings say "No 6º ciclo"
  // by hand. Both arrays therefore need at least six entries, and a simulation with more cycles
  // would still show the sixth. The results are already display text, not numbers, so no
  // arithmetic can be done with them later. They are kept in locals because two tables use them,
  // the feedback loop one and the final before-and-after one, and the two must agree. The left
  // name belongs to the run without exploration and the right one to the run with 5%.
  const [semExplorar, explorando] = [p1(laco.sem.autonomos[5]), p1(laco.com.autonomos[5])];
  // These two come from noProjeto, not from medidas, and must be read together. semACrise is the
  // table's third column, where nobody is drawn at random and training keeps just the three latest
  // cycles; its fields are single values, so they need no cycle index. criseContinua is the
  // opposite scenario, in which the crisis has not ended and forgetting it makes the model approve
  // the group again. It holds the defaults among autônomos in one cycle, without exploring and
  // with 5%. Showing the first without the second would present forgetting as free of risk.
  const { semACrise, calotesSeACriseContinua: criseContinua } = noProjeto;

  // Some expressions depend on the sign or shape of the data. The rise of the income coefficient
  // is depois / antes − 1 after a typed plus sign: from −0.20 to −0.25 gives 0.25, shown as +25%,
  // so it suits only a coefficient that grows in size. That table is written out by hand because
  // its last row spans two columns. flags.caminhos.map(inteiro) also passes the index as a second
  // argument, so giving inteiro an optional second parameter could alter those cells. The drop in
  // the marketing offer is version 1 minus version 2, positive when the audience shrinks.
  return html`
    <h2>O que é</h2>
    <p>
      É sexta-feira, e o modelo erra com os clientes autônomos. O conserto certo levaria um mês. Você põe um segundo modelo
      na saída do primeiro, só para esses clientes, e entrega na segunda. Funcionou. Mas, de agora em diante, quem mexer em
      um precisa lembrar do outro.
    </p>
    <p>
      <strong>Dívida técnica</strong> é o custo futuro de um atalho tomado hoje. O código sai mais cedo, e cada mudança
      seguinte fica mais cara: são os juros. Às vezes o empréstimo vale a pena. O perigo é dever sem saber.
    </p>
    <p>
      Em sistemas de ML, boa parte da dívida fica fora do código. Está nos dados, nas dependências entre modelos e no efeito
      do modelo sobre o mundo, de onde virão os próximos dados. Sculley e colegas, do Google, descreveram esses tipos num
      artigo de 2015 que virou a referência do assunto. O ponto de partida deles: o código do modelo é uma parte pequena do
      sistema.
    </p>
    ${tabela(
      ['Tipo', 'O que é', 'Sintoma'],
      [
        ['Entrelaçamento', 'O peso de cada feature depende das outras', '"mudar qualquer coisa muda tudo"'],
        ['Features subutilizadas', 'Colunas que quase não ajudam', 'Ninguém sabe por que estão lá'],
        [
          'Dependência de dados instável',
          'Uma coluna que outro sistema pode mudar',
          'O modelo piora sem que ninguém mexa nele',
        ],
        [
          'Cascata de correção',
          'Um modelo que ajusta a saída de outro',
          'Melhorar o primeiro piora o conjunto',
        ],
        [
          'Consumidor não declarado',
          'Alguém usa a saída do modelo sem avisar',
          'A versão nova quebra outra equipe',
        ],
        ['Laço de feedback', 'O modelo escolhe os dados do próximo treino', 'O erro resiste a cada retreino'],
        [
          'Código e configuração mortos',
          'Caminhos que ninguém mais executa',
          'Opções que nenhum teste percorre',
        ],
        [
          'Código de cola e selva de pipelines',
          'Scripts soltos que só levam dados de um lado a outro',
          'Só uma pessoa sabe refazer o treino',
        ],
      ],
    )}

    <h2>Intuição</h2>
    <p>
      O exemplo desta lição é um banco. Um modelo dá a cada cliente um <strong>escore</strong> p, a probabilidade de calote,
      e o banco nega o crédito aos mais arriscados. Em volta dele há fontes de dados, outras equipes e
      <strong>flags</strong>, chaves de configuração que ligam ou desligam um pedaço do código. Depois de alguns anos no ar,
      o sistema ficou assim:
    </p>
    ${figuraSistema()}
    <p>
      <strong>A dívida está nas fronteiras.</strong> Um teste de unidade pega um erro dentro da caixa do modelo. Ele não vê a
      coluna que outro sistema envia, a equipe que lê o escore sem avisar, nem os rótulos que só existem para quem foi
      aprovado. Por isso se diz que a dívida de ML é oculta: os testes passam, o serviço responde, e o resultado está errado.
    </p>
    <p>
      <strong>Os juros são compostos.</strong> Cada feature a mais é outra entrada que pode quebrar. Cada consumidor não
      declarado prende o modelo a uma versão que não pode mudar. Cada flag esquecida dobra as combinações a testar. E,
      quanto mais arriscado fica mexer, mais tentador é o próximo atalho.
    </p>

    <h2>A dívida, medida</h2>
    <p>
      Dizer que o sistema está uma bagunça não convence ninguém a reservar um mês para arrumá-lo. Um número convence. O
      projeto guiado mede cada dívida numa regressão logística com ${todas.features} features, 9 delas herdadas de projetos
      antigos (as colunas <code>legado_*</code>). São ${inteiro(medidas.clientes)} clientes simulados no treino e outros
      ${inteiro(medidas.clientes)} no teste. As colunas são padronizadas, e por isso os coeficientes podem ser comparados.
    </p>
    <p>
      A métrica é a <a href="#/ml/avaliacao-classificacao/teoria">AUC</a>: a chance de um mau pagador sorteado ter escore
      maior que um bom pagador sorteado. Um <em>ponto</em> de AUC é 0,01.
    </p>

    <h3>Mudar uma coisa muda tudo</h3>
    <p>
      O cadastro e o formulário medem a renda, cada um com o seu erro. O modelo reparte o peso entre as duas colunas:
      ${comSinal(entrelacamento.rendaAntes, 3)} para uma e ${comSinal(entrelacamento.declaradaAntes, 3)} para a outra. Um dia,
      a equipe do formulário para de enviar <code>renda_declarada</code>, porque "é redundante". O modelo é retreinado sem
      ela.
    </p>
    <table class="tabela">
      <thead>
        <tr>
          <td></td>
          <th>Com as duas rendas</th>
          <th>Sem a declarada</th>
        </tr>
      </thead>
      <tbody>
        <tr>
          <td>AUC</td>
          <td>${n4(aucTodas)}</td>
          <td>${n4(entrelacamento.aucSemDeclarada)}</td>
        </tr>
        <tr>
          <td>Coeficiente da renda do cadastro</td>
          <td>${comSinal(entrelacamento.rendaAntes, 3)}</td>
          <td>
            <strong>${comSinal(entrelacamento.rendaDepois, 3)} (+${porcento(entrelacamento.rendaDepois / entrelacamento.rendaAntes - 1)})</strong>
          </td>
        </tr>
        <tr>
          <td>Decisões trocadas, negando os 20% de maior risco</td>
          <td colspan="2">
            ${dosClientes(entrelacamento.trocadas)}% dos clientes, ${entrelacamento.trocadas} de ${inteiro(medidas.clientes)}
          </td>
        </tr>
      </tbody>
    </table>
    <p>
      A AUC quase não se mexeu, e o relatório da mudança diria "sem impacto". Mas ${entrelacamento.trocadas} pessoas receberam
      outra resposta, e um erro na renda do cadastro agora pesa bem mais. Sculley e colegas chamam isso de
      <strong>CACE</strong>, <em>changing anything changes everything</em>: mudar qualquer coisa muda tudo.
    </p>
    <p>
      "Qualquer coisa" inclui os dados. Treinamos o modelo de 20 features com outras vinte amostras de clientes, e só isso
      trocou de ${p1(emVinteSementes.trocadasNumRetreino.minimo)} a ${p1(emVinteSementes.trocadasNumRetreino.maximo)} das
      decisões. Ou seja, tirar a coluna "redundante" mexeu um pouco mais que substituir todos os clientes do treino. A cada
      versão, conte as decisões trocadas e compare com o que um retreino comum já troca.
    </p>

    <h3>Features que não pagam o aluguel</h3>
    <p>
      Quanto vale uma feature? Tire-a, treine de novo e veja quanto a AUC cai. Essa é a <strong>importância por
      remoção</strong>, a ablação de <a href="#/ml/feature-engineering/teoria">Feature engineering</a>. O aluguel é a menor
      queda que justifica manter a coluna. Aqui, cobramos 0,1 ponto.
    </p>
    ${figuraAluguel()}
    <p>
      As ${enxuto.features} features de negócio passam do corte, e as antigas ficam no zero. O modelo enxuto, só com as
      ${enxuto.features}, tem AUC de ${n4(aucEnxuto)}, contra ${n4(aucTodas)} com as ${todas.features}. É um empate, com nove
      colunas a menos.
    </p>
    <p>
      Esse último treino não é formalidade. Colunas parecidas se cobrem: sem uma das rendas, a AUC cai
      ${formatar(queda.renda)} ou ${formatar(queda.renda_declarada)} ponto; sem as duas, cai
      ${formatar(noProjeto.quedaSemAsDuasRendas)}. Antes de tirar um grupo de features, meça o modelo sem o grupo inteiro.
    </p>

    <h3>Cada feature é uma dependência</h3>
    <p>
      Se as colunas antigas não ajudam nem atrapalham, por que não deixá-las? Porque cada coluna vem de um sistema, e
      sistemas quebram: atrasam, mudam de formato, trocam a unidade. Suponha que cada um quebre em 3% dos meses, sem relação
      com os outros.
    </p>
    ${tabela(
      ['Modelo', 'Sistemas de origem', 'Incidentes esperados por ano', 'Chance de um ano sem incidente'],
      [todas, enxuto].map(({ features, fontes, incidentes, anoLimpo }) => [
        `${features} features`,
        inteiro(fontes),
        formatar(incidentes),
        p1(anoLimpo),
      ]),
    )}
    <p>
      Com ${todas.fontes} sistemas, são 12 × ${todas.fontes} × 0,03 = ${formatar(todas.incidentes)} incidentes por ano, em
      média. Para um ano limpo, é preciso escapar de ${12 * todas.fontes} chances de quebra:
      0,97<sup>${12 * todas.fontes}</sup> ≈ ${p1(todas.anoLimpo)}.
    </p>
    <p>
      No projeto, um sistema antigo passa a enviar <code>legado_1</code> em outra unidade, com valores 50 vezes maiores. O
      coeficiente dela é quase zero, ${n3(quebra.coeficiente)}. Com a coluna multiplicada por 50, ele age como se fosse
      ${formatar(50 * quebra.coeficiente, 1)}, mais que o de qualquer feature útil. O <em>logit</em>, a soma ponderada que o
      modelo transforma em probabilidade, fica dominado por ruído. <strong>A AUC cai ${inteiro(100 * quebra.estrago)}
      pontos</strong>, e ${porcento(quebra.mudou)} das decisões mudam. O modelo enxuto nem percebe.
    </p>
    <p>
      O tamanho do tombo depende do coeficiente que a coluna calhou de receber. Em vinte repetições com outros clientes, ele
      foi de ${emVinteSementes.quebra.minimo} a ${emVinteSementes.quebra.maximo} pontos, com mediana de
      ${emVinteSementes.quebra.mediana}. As colunas úteis também podem quebrar, e para elas existe a
      <a href="#/mlops/testes-ml/teoria">validação de dados</a>, que confere cada lote antes de ele chegar ao modelo. A coluna
      inútil traz o risco sem trazer nada em troca.
    </p>

    <h3>A cascata de correção</h3>
    <p>
      De volta ao atalho da sexta-feira. A primeira versão do modelo, A1, não sabia quem era autônomo nem há quanto tempo
      tinha CNPJ. Outra equipe treinou a correção B, que recebe a saída de A e o tempo de CNPJ. Deu certo: entre os autônomos,
      a AUC subiu de ${n3(cascata.aucSemCorrecao)} para ${n3(a1ComB.auc)}. Meses depois saiu A2, um modelo melhor, que já usa
      essas informações. B continuou no ar.
    </p>
    ${tabela(
      ['Nos autônomos', ...Object.keys(cascata.sistemas)],
      [
        nosTres('AUC', 'auc', n3),
        nosTres(`Calote previsto (real: ${p1(cascata.real)})`, 'previsto', p1),
        nosTres('Aprovados (p &lt; 25%)', 'aprovados', p1),
      ],
    )}
    <p>
      Melhorar A piorou o sistema. Para ver por quê, olhe o que B aprendeu. Ele quase copia o logit de A (multiplica-o por
      ${formatar(logit)}), soma ${formatar(constante)} e tira ${formatar(-porAno)} por ano de CNPJ. Ou seja, empresa nova é
      mais arriscada, e empresa antiga, menos. A2 já faz esse ajuste, e B o faz de novo: o efeito conta duas vezes. A piora
      apareceu nas vinte repetições, de ${formatar(emVinteSementes.cascata.minimo, 1)} a
      ${formatar(emVinteSementes.cascata.maximo, 1)} pontos de AUC.
    </p>
    <p>
      Retreinar B resolveria, até a próxima versão de A. A saída duradoura é a última coluna: um modelo só, com a informação
      do caso especial como feature.
    </p>

    <h3>O consumidor que ninguém declarou</h3>
    <p>
      O marketing achou a tabela dos escores e passou a oferecer um cartão a quem tem p abaixo de 0,10. Não avisou ninguém. A
      equipe do modelo lança a versão 2, com <code>class_weight='balanced'</code>, que
      <a href="#/ml/dados-desbalanceados/teoria">dá mais peso aos calotes</a> no treino. A AUC é praticamente a mesma,
      ${n4(consumidor.aucV2)}, e a versão passa nos testes. Só que as probabilidades inflaram: a média foi de
      ${formatar(consumidor.escoreMedio[0])} para ${formatar(consumidor.escoreMedio[1])}.
    </p>
    ${tabela(
      ['Regra do marketing', 'Versão 1', 'Versão 2'],
      [
        [
          'Escore cru abaixo de 0,10',
          `${dosClientes(consumidor.cru[0])}% recebem a oferta`,
          forte(`${dosClientes(consumidor.cru[1])}%`),
        ],
        [
          'Contrato: percentil abaixo de 25%',
          ...consumidor.percentil.map((quantos) => `${dosClientes(quantos)}%`),
        ],
      ],
    )}
    <p>
      A campanha perdeu mais de três quartos do público, sem uma mensagem de erro. A segunda linha mostra o remédio. O
      <strong>percentil</strong> de um cliente é a fração dos escores de uma amostra de referência, calculados pela mesma
      versão, que ficam abaixo do dele. Se a escala estica, a referência estica junto, e a posição na fila não muda.
    </p>
    <p>
      A saída de um modelo é uma interface. Publique um <strong>contrato</strong> para ela, como o que o
      <a href="#/mlops/modelo-em-servico/teoria">serviço</a> tem para a entrada: a decisão ou o percentil, sempre com o número
      da versão. Registre quem o consome e restrinja o acesso ao escore cru. O percentil só protege contra mudanças de escala.
      Se a versão nova reordena os clientes, a oferta vai para outras pessoas, e o registro diz quem avisar.
    </p>

    <h3>O laço de feedback</h3>
    <p>
      Numa crise antiga, 75% dos autônomos não pagaram, e o histórico guarda isso. Hoje são 20%, como todo mundo. Mas o modelo
      só aprova quem tem risco abaixo de 30% e, por isso, recusa quase todos os autônomos. Quem é recusado nunca mostra se
      pagaria. A cada ciclo chegam 8.000 candidatos, os aprovados entram no histórico, e o modelo é retreinado. Quase nada do
      que entra contradiz o passado.
    </p>
    <p>
      Um jeito de quebrar o laço é a <strong>exploração</strong>: aprovar por sorteio uma pequena parte dos recusados, digamos
      5%. No treino, cada sorteado recebe peso 1 ÷ 5% = 20, porque fala por ele e por 19 recusados que ficaram sem rótulo. É a
      ponderação pelo inverso da propensão, da <a href="#/estatistica/inferencia-causal/teoria">inferência causal</a>.
    </p>
    ${figuraLaco()}
    ${tabela(
      ['No 6º ciclo', 'Sem explorar', 'Com 5%', 'Só ciclos recentes'],
      [
        ['Autônomos aprovados', semExplorar, explorando, forte(p1(semACrise.autonomos))],
        ['AUC na população toda', n3(laco.sem.auc), n3(laco.com.auc), n3(semACrise.auc)],
        [
          'Bons pagadores autônomos recusados no ciclo',
          inteiro(laco.sem.bonsRecusados),
          inteiro(laco.com.bonsRecusados),
          inteiro(semACrise.bonsRecusados),
        ],
      ],
    )}
    <p>
      Não foi sorte: em vinte repetições, a aprovação no 6º ciclo ficou entre ${porcento(emVinteSementes.semExploracao.minimo)}
      e ${porcento(emVinteSementes.semExploracao.maximo)} sem exploração, e entre
      ${porcento(emVinteSementes.comExploracao.minimo)} e ${porcento(emVinteSementes.comExploracao.maximo)} com ela. O peso faz
      muita diferença. Sorteando do mesmo jeito, mas com peso 1 para todos, o projeto chega a apenas
      ${p1(noProjeto.autonomosSemOsPesos)}. E, mesmo com o peso, seis ciclos não apagam a crise: entre os outros clientes, a
      aprovação é de ${porcento(laco.com.outros)}.
    </p>
    <p>
      A última coluna da tabela é um remédio mais simples: esquecer. Ninguém é sorteado. Do 4º ciclo em diante, o treino só usa
      os três ciclos mais recentes, e a crise sai do histórico. Aqui, funciona melhor: nas vinte repetições, a AUC ficou acima da
      que a exploração deu. Sem a crise no histórico, o modelo trata os autônomos como os outros clientes.
    </p>
    <p>
      O risco é a crise não ter passado. Se nenhum autônomo foi aprovado nos três ciclos, o modelo não tem como saber, e volta a
      aprová-los. Simulamos isso: foram ${criseContinua.semExplorar} calotes de autônomos num só ciclo. Explorando 5%, foram
      ${criseContinua.explorando}.
    </p>
    <p>
      Explorar tem preço. O sorteio vale para todos os recusados, e muitos deles eram mesmo maus pagadores. Dos
      ${noProjeto.explorados} sorteados nos seis ciclos, ${noProjeto.calotesDosExplorados} não pagaram. Esses calotes aparecem
      no balanço. Os bons clientes recusados não aparecem em lugar nenhum: só conseguimos contá-los, e medir a AUC na
      população toda, porque isto é uma simulação.
    </p>
    <p>
      Esse é o problema dos <strong>rótulos seletivos</strong>, e ele não é só do crédito. Na
      <a href="#/ml/sistemas-recomendacao/teoria">recomendação</a>, só recebe clique o que foi mostrado. Na fraude, só os
      alertas são investigados. No policiamento, registram-se mais ocorrências onde há mais patrulha. O laboratório desta
      lição mostra a troca entre o custo de explorar e o custo de não aprender.
    </p>

    <h3>Flags que ninguém desliga</h3>
    <p>
      Criar uma flag leva um minuto, e ninguém volta para apagá-la. O serviço do projeto tem 10, e ${flags.mortas} não mudaram
      de valor nos últimos 90 dias: estão <strong>mortas</strong>. Cada uma continua dobrando as combinações possíveis,
      enquanto o <a href="#/mlops/pipelines-ci-cd/teoria">CI</a>, a bateria de testes que roda a cada mudança, experimenta só
      12 configurações.
    </p>
    ${tabela(
      ['', 'Com as 10 flags', 'Só com as 3 vivas'],
      [
        ['Combinações possíveis', ...flags.caminhos.map(inteiro)],
        [
          'Cobertas pelas 12 configurações do CI',
          `${p1(flags.testados[0] / flags.caminhos[0])} (${flags.testados[0]})`,
          `${porcento(flags.testados[1] / flags.caminhos[1])} (${flags.testados[1]} distintas)`,
        ],
      ],
    )}
    <p>
      Um caminho morto pode acordar. Em 2012, a corretora americana Knight Capital reaproveitou uma flag antiga para ligar um
      código novo. Um dos oito servidores ficou sem o deploy e ainda guardava o código velho, fora de uso havia anos. Nele, a
      flag ligou esse código, que passou a disparar ordens na bolsa sem parar. Em cerca de 45 minutos, a empresa perdeu mais de
      400 milhões de dólares. A decisão da SEC, o órgão que fiscaliza o mercado americano, está nas referências e conta a
      sequência.
    </p>
    <p>
      Apague a flag e o caminho que não é mais usado. Antes, pergunte ao dono: uma chave de emergência também passa meses
      parada. Essa fica, e ganha um teste.
    </p>

    <h3>Pagar a dívida</h3>
    <p>
      Saem as colunas antigas e as flags mortas. Entram o contrato em percentil e a exploração. Cada linha vem de um dos
      experimentos acima:
    </p>
    ${tabela(
      ['', 'Antes', 'Depois'],
      [
        [
          'Features / sistemas de origem',
          ...[todas, enxuto].map(({ features, fontes }) => `${features} / ${fontes}`),
        ],
        ['Incidentes esperados por ano', formatar(todas.incidentes), formatar(enxuto.incidentes)],
        ['AUC', n4(aucTodas), n4(aucEnxuto)],
        ['Queda da AUC se o legado quebra', n3(quebra.estrago), '0'],
        [
          'Mudança na oferta do marketing com uma versão nova',
          `${dosClientes(consumidor.cru[0] - consumidor.cru[1])} pontos`,
          `${dosClientes(consumidor.percentil[0] - consumidor.percentil[1])} ponto`,
        ],
        ['Autônomos aprovados no 6º ciclo', semExplorar, explorando],
        ['Caminhos de configuração', ...flags.caminhos.map(inteiro)],
      ],
    )}
    <p>
      Nenhuma linha custou AUC. Mas quem acompanha só a AUC do teste concluiria que o trabalho não serviu para nada. Pagar
      dívida de ML raramente melhora a métrica do modelo. Melhora tudo o que está em volta dele.
    </p>

    <h3>Dívida, por perguntas</h3>
    ${tabela(
      ['Pergunte', 'Se a resposta preocupa'],
      [
        ['1. Quanto vale cada feature, e de que sistema ela vem?', 'Tire as que não pagam a sua fonte.'],
        [
          '2. Há features que medem a mesma coisa?',
          'Espere que mexer em uma mude as outras. Teste as decisões, e não só a AUC.',
        ],
        [
          '3. Algum modelo corrige a saída de outro?',
          'Troque a cascata por um modelo só, com a informação como feature.',
        ],
        [
          '4. Quem lê a saída do modelo?',
          'Publique um contrato com versão e mantenha um registro de consumidores.',
        ],
        [
          '5. O modelo decide quem gera rótulo?',
          'Tire do treino os rótulos de outra época. Se um grupo ficou sem rótulos novos, explore antes de liberá-lo, grave a probabilidade do sorteio e use os pesos no treino.',
        ],
        ['6. Quantas flags não mudam há meses?', 'Apague o caminho morto, e não só a flag.'],
        [
          '7. Dá para refazer o treino sem a pessoa que o escreveu?',
          'Troque os scripts de cola por um <a href="#/mlops/pipelines-ci-cd/teoria">pipeline</a> versionado, que vai do dado ao modelo com um comando.',
        ],
      ],
    )}

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Antes de um modelo novo ir ao ar.</strong> As sete perguntas custam uma reunião e evitam a maior parte da
        dívida de fronteira. É muito mais fácil combinar um contrato enquanto ninguém lê o escore cru.
      </li>
      <li>
        <strong>A cada trimestre.</strong> A importância por remoção e a lista das flags paradas são baratas e mostram o que
        pode sair.
      </li>
      <li>
        <strong>Quando o modelo piora sozinho.</strong> Procure primeiro uma dependência que mudou. Depois, um consumidor ou
        uma cascata. Só então conclua que é <a href="#/mlops/monitoramento-drift/teoria">drift</a>, uma mudança real no mundo
        que os dados descrevem.
      </li>
      <li>
        <strong>Exploração, quando o modelo deixa um grupo sem rótulos novos</strong> e o custo de uma aprovação errada tem teto, como
        num cartão de limite baixo. Em decisões de alto risco, ela precisa do aval do negócio e, às vezes, do jurídico: quem
        recebe um crédito que não pode pagar também sai perdendo.
      </li>
    </ul>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós de pagar a dívida</h3>
        <ul>
          <li>Menos incidentes e menos fontes para vigiar.</li>
          <li>Versões novas saem sem quebrar outras equipes.</li>
          <li>Os erros do modelo deixam de se perpetuar.</li>
          <li>Os testes cobrem os caminhos que existem.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Raramente melhora a métrica do modelo, e por isso é difícil de priorizar.</li>
          <li>
            Tirar features e cascatas também muda decisões: a saída das colunas antigas trocou
            ${p1(noProjeto.trocadasSemOLegado)} delas.
          </li>
          <li>Explorar custa dinheiro: os calotes dos aprovados por sorteio.</li>
          <li>Contratos e registros são mais processo para manter.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Uma feature nova aumenta a AUC em 0,2 ponto. Ela vem de um sistema que o modelo ainda não usa e que quebra em 3% dos
      meses. Para o banco, cada ponto de AUC vale R$ 50 mil por ano, e um incidente custa R$ 8 mil. A feature entra?
    </p>
    <ol>
      <li><strong>O ganho.</strong> 0,2 × R$ 50 mil = R$ 10 mil por ano.</li>
      <li>
        <strong>O custo esperado.</strong> São 12 × 0,03 = 0,36 incidente por ano, ou 0,36 × R$ 8 mil = R$ 2.880.
      </li>
      <li>
        <strong>O que a conta deixa de fora.</strong> A feature vai se entrelaçar com as outras e precisa de dono, validação e
        monitoramento. O saldo tem que pagar isso também.
      </li>
      <li>
        <strong>A decisão.</strong> Sobram cerca de R$ 7 mil por ano. A feature entra, com dono e validação desde o primeiro
        dia. Se o ganho fosse de 0,05 ponto, renderia R$ 2.500 e não pagaria nem os incidentes.
      </li>
    </ol>

    <h2>Como usar no código</h2>
    <p>
      Três hábitos evitam a maior parte da dívida de fronteira: responder com um contrato, gravar o peso de cada aprovação e
      listar as flags paradas.
    </p>
    ${codigo(HABITOS)}
    <p class="destaque">
      💡 A pergunta mais simples é a que acha mais dívida: <strong>quem usa isto, e o que acontece com essa pessoa se
      mudar?</strong> Faça-a para cada feature, para a saída do modelo e para cada flag.
    </p>

    <h2>Para ir além</h2>
    <p>Os textos estão na lista de leituras, logo abaixo.</p>
    <ul>
      <li>
        <strong>O catálogo completo.</strong> <em>Hidden Technical Debt in Machine Learning Systems</em> é curto e traz outras
        dívidas, como os laços ocultos entre dois sistemas. A versão anterior, de 2014, compara ML a um cartão de crédito de
        juros altos.
      </li>
      <li>
        <strong>A rotina.</strong> Em <em>Rules of Machine Learning</em>, a regra 11 pede um dono e documentação para cada
        coluna, e a 22 manda limpar as features que não são mais usadas.
      </li>
      <li>
        <strong>Quando não se pode sortear.</strong> <em>The Selective Labels Problem</em> mostra como avaliar um modelo quando
        as decisões escondem parte dos rótulos, aproveitando que alguns juízes são mais rigorosos que outros.
      </li>
      <li>
        <strong>Um desastre, passo a passo.</strong> A decisão da SEC descreve o incidente de 2012 e os controles que
        faltaram.
      </li>
    </ul>
  `;
}
