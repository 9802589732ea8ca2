/*
 * Eight multiple-choice questions on what an AutoML tool leaves to its user: framing the problem,
 * suspecting leaks, distrusting the best of many scores and preferring the simpler model in a tie.
 * It is all static data, with four alternatives per question. Each alternative carries its own
 * explanation, wrong ones included, written as an answer to that particular mistake, so the two
 * texts have to move together. Several numbers repeat those of the exercises or the guided project
 * as typed text, and nothing updates them: the 0,966 in aml-q2, for example, is quoted as the
 * project's logistic regression with the leaked column.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta is a zero-based index into alternativas: in aml-q1 the value 1 marks the second option.
 * Reordering options without changing it would reward a wrong answer; the explanation starting
 * with "Correta." shows which one it must point to. The right answers are spread evenly, each
 * position twice over the eight questions. aml-q5 reuses the first case of exercise aml-05: 0.788
 * - 0.006 = 0.782, which the logistic regression passes with 0.786, while the 0.794 in a wrong
 * option comes from adding the deviation. aml-q7 relies on the rule practised in aml-01, where
 * many distinct numbers lead to regression.
 */
export const questoes: Questao[] = [
  {
    id: 'aml-q1',
    enunciado: html`<p>Uma equipe adota uma ferramenta de AutoML. Que parte do projeto continua sendo trabalho dela?</p>`,
    alternativas: [
      {
        texto: 'Imputar os faltantes e codificar as colunas de texto',
        explicacao: 'Esse preparo se decide pelo tipo de cada coluna, e as ferramentas o fazem sozinhas.',
      },
      {
        texto: 'Definir a pergunta de negócio e a métrica',
        explicacao:
          'Correta. A ferramenta otimiza o que você pedir. O que prever, com que antecedência e qual erro custa mais são coisas que não estão na tabela.',
      },
      {
        texto: 'Procurar os hiperparâmetros de cada algoritmo',
        explicacao:
          'Essa busca é o centro do que o AutoML automatiza. Você só diz quanto tempo ela pode gastar.',
      },
      {
        texto: 'Combinar os melhores modelos num ensemble',
        explicacao:
          'Muitas ferramentas terminam justamente assim. A você cabe decidir se o ensemble vale a manutenção.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aml-q2',
    enunciado: html`
      <p>
        Um AutoML entrega um modelo de cancelamento de clientes com AUC 0,97 na validação. O que você faz primeiro?
      </p>
    `,
    alternativas: [
      {
        texto: 'Publica o modelo, porque a nota veio de validação cruzada',
        explicacao:
          'A validação cruzada não protege de uma coluna vazada: ela está em todos os folds e ajuda em todos.',
      },
      {
        texto: 'Dá mais tempo à busca, para tentar chegar a 0,99',
        explicacao:
          'Se a nota vem de um vazamento, mais busca só o aproveita melhor. Antes, descubra de onde ela vem.',
      },
      {
        texto: 'Troca o vencedor por um modelo mais simples',
        explicacao:
          'O modelo simples recebe as mesmas colunas. No projeto, quem chegou a 0,966 com o vazamento foi a regressão logística.',
      },
      {
        texto: 'Procura um vazamento nas colunas',
        explicacao:
          'Correta. O comportamento das pessoas raramente é tão previsível. Pergunte quando cada coluna é preenchida, meça cada uma sozinha e olhe as importâncias.',
      },
    ],
    correta: 3,
  },
  {
    id: 'aml-q3',
    enunciado: html`
      <p>
        Um modelo deve prever quem vai cancelar o plano. Por que a coluna <code>multa_rescisao</code>, o valor cobrado de
        quem rompeu o contrato, é um vazamento?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque ela só existe depois do evento que se quer prever',
        explicacao:
          'Correta. Na tabela histórica ela já está preenchida. No dia da previsão, ninguém foi multado ainda, e ela vale zero para todos.',
      },
      {
        texto: 'Porque ela tem uma relação forte com a resposta',
        explicacao:
          'Isso levanta a suspeita, mas não a prova. Uma feature forte que existe na hora da previsão é só uma boa feature.',
      },
      {
        texto: 'Porque ela vale zero na maior parte das linhas',
        explicacao: 'Muitas colunas legítimas são quase todas zero, como o número de faturas atrasadas.',
      },
      {
        texto: 'Porque ela aparece tanto no treino quanto no teste',
        explicacao:
          'Toda feature aparece nos dois. É por isso que nem o teste acusa este vazamento: ele vem da mesma tabela histórica.',
      },
    ],
    correta: 0,
  },
  {
    id: 'aml-q4',
    enunciado: html`
      <p>
        Uma busca avaliou 300 configurações nos mesmos folds, sem nenhuma coluna vazada. Por que a nota da primeira colocada
        tende a ser otimista?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque a nota do ranking é medida nas linhas em que o modelo treinou',
        explicacao:
          'Cada nota vem de linhas que aquele ajuste não viu. O otimismo não está na medida: entra quando se escolhe a maior de 300.',
      },
      {
        texto: 'Porque a primeira colocada é sempre o modelo mais complexo da lista',
        explicacao:
          'Nem sempre é, e o efeito aparece mesmo entre modelos igualmente simples. Basta haver ruído nas notas e muitas tentativas.',
      },
      {
        texto: 'Porque, entre muitas tentativas, a melhor costuma ser também sortuda',
        explicacao:
          'Correta. É a maldição do vencedor. Toda nota é habilidade mais sorte, e escolher a maior seleciona as duas. Em dados novos, a sorte não se repete.',
      },
      {
        texto: 'Porque a validação cruzada superestima a nota de qualquer modelo testado',
        explicacao:
          'Para um modelo fixado de antemão, ela é até um pouco pessimista, porque treina com menos linhas. O viés vem da escolha.',
      },
    ],
    correta: 2,
  },
  {
    id: 'aml-q5',
    enunciado: html`
      <p>
        O líder de um ranking é um ensemble, com AUC 0,788 e desvio 0,006. A regressão logística, o mais simples dos
        candidatos, tem 0,786. Pela regra de um desvio padrão, quem vai para produção?
      </p>
    `,
    alternativas: [
      {
        texto: 'O ensemble, porque tem a maior nota média',
        explicacao:
          'A maior nota só define o líder. A vantagem de 0,002 é menor que o desvio, e a regra a trata como empate.',
      },
      {
        texto: 'A logística, porque passa do corte de 0,782',
        explicacao: 'Correta. O corte é 0,788 − 0,006 = 0,782. Entre os que o alcançam, fica o mais simples.',
      },
      {
        texto: 'O ensemble, porque a logística não chega a 0,794',
        explicacao: 'O desvio se subtrai da nota do líder. Somando, nem o próprio líder alcançaria o corte.',
      },
      {
        texto: 'O que tiver a maior nota no conjunto de teste',
        explicacao:
          'Usar o teste para escolher o transforma em mais uma validação. Ele serve para medir o escolhido, uma vez só.',
      },
    ],
    correta: 1,
  },
  {
    id: 'aml-q6',
    enunciado: html`
      <p>
        Uma empresa já tem os dados e as permissões na AWS. Os analistas não programam e querem um AutoML com interface
        visual. Qual é o primeiro candidato a avaliar?
      </p>
    `,
    alternativas: [
      {
        texto: 'A plataforma Gemini, copiando os dados para o Google Cloud',
        explicacao:
          'Ela tem interface visual, mas levar dados e permissões para outra nuvem costuma custar mais do que a diferença entre as ferramentas.',
      },
      {
        texto: 'O AutoGluon, instalado na máquina de cada analista',
        explicacao: 'É uma biblioteca, e se usa escrevendo Python. Não atende a quem não programa.',
      },
      {
        texto: 'O SageMaker Canvas, o serviço sem código da própria AWS',
        explicacao:
          'Correta. Ele é visual e fica onde os dados, as permissões e a segurança já estão. Confira o preço na documentação antes de decidir.',
      },
      {
        texto: 'O ydata-profiling, que gera um relatório visual',
        explicacao: 'O relatório descreve os dados. Ele não treina nem compara modelos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'aml-q7',
    enunciado: html`
      <p>Você pede a um AutoML que preveja a coluna <code>cep</code>, e ele escolhe regressão. O que aconteceu?</p>
    `,
    alternativas: [
      {
        texto: 'Ele deduziu a tarefa pelos valores, sem saber o que significam',
        explicacao:
          'Correta. Muitos números distintos parecem uma quantidade. Só você sabe que são códigos: declare a tarefa.',
      },
      {
        texto: 'Ele testou as duas tarefas, e a regressão teve a melhor nota',
        explicacao:
          'A tarefa é deduzida antes de qualquer treino. E as notas de uma regressão e de uma classificação nem se comparam.',
      },
      {
        texto: 'Ele acertou: uma resposta numérica sempre pede uma regressão',
        explicacao: 'Um número pode ser só um nome. Errar o CEP por 100 não é o dobro de errar por 50.',
      },
      {
        texto: 'Ele viu poucas linhas; com mais dados, teria notado que é um código',
        explicacao:
          'Mais linhas trazem mais CEPs distintos, e a coluna fica ainda mais parecida com uma quantidade.',
      },
    ],
    correta: 0,
  },
  {
    id: 'aml-q8',
    enunciado: html`
      <p>
        Depois de uma hora de busca, o melhor modelo do AutoML empatou com a sua regressão logística. Qual é a leitura mais
        útil?
      </p>
    `,
    alternativas: [
      {
        texto: 'A ferramenta está mal configurada, porque um AutoML sempre vence',
        explicacao:
          'Nem sempre. Se a relação é quase linear, ou se há poucos dados, um modelo flexível não tem o que ganhar.',
      },
      {
        texto: 'O modelo do AutoML é a escolha mais segura, porque foi mais testado',
        explicacao:
          'Ter saído de muitas tentativas deixa a nota dele mais otimista, e não mais segura. No empate, fica o que custa menos manter.',
      },
      {
        texto: 'As colunas não têm sinal nenhum, e o projeto deve ser abandonado',
        explicacao:
          'Isso seria empatar com o baseline, em AUC 0,5. Empatar com a logística diz que ela já aproveita o sinal que a busca achou.',
      },
      {
        texto: 'O modelo simples basta, e o próximo ganho deve vir de dados e features',
        explicacao:
          'Correta. Muitos algoritmos pararam no mesmo lugar, então trocar de algoritmo promete pouco. É hora de procurar informação nova.',
      },
    ],
    correta: 3,
  },
];
