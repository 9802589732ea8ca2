/*
 * Holds the quiz for the topic as one constant array, with no logic beyond the html tag applied to
 * each statement. The questions move from writing a prompt and fixing its output format to
 * measuring agreement, spotting leakage and deciding whether a feature earns its place. Every
 * alternative carries its own explanation, so a wrong choice can be answered with the reason it
 * fails. Figures quoted from the project, such as the honest AUC of 0,686 in pf-q13, are typed
 * into the text and not read from the measurements, so they must be updated by hand when the
 * project results change.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * In each question correta is a zero-based index into alternativas, so reordering the options
 * means changing it too: in pf-q11 the value 2 picks the third option, about 0,69. The explanation
 * at that index begins with "Correta.", which gives a quick check after an edit. In pf-q10 the
 * question is negative, so the right option is the item a prompt does not need. The kappa in pf-q6
 * can be traced: always answering the 88% class gives an observed agreement of 0.88 and an
 * expected one of 1 × 0.88 + 0 × 0.12 = 0.88, hence a kappa of 0.
 */
export const questoes: Questao[] = [
  {
    id: 'pf-q1',
    enunciado: html`
      <p>
        Com o prompt "Classifique esta reclamação", o LLM responde cada vez num formato e inventa categorias. O que
        mais ajuda a transformar as respostas numa coluna?
      </p>
    `,
    alternativas: [
      {
        texto: 'Listar as categorias permitidas e pedir um JSON com campos fixos',
        explicacao:
          'Correta. A lista fechada limita os valores, e o formato fixo deixa um programa ler e validar cada resposta.',
      },
      {
        texto: 'Aumentar a temperatura, para o LLM explorar mais categorias',
        explicacao: 'Isso aumenta a variação, que é justamente o problema.',
      },
      {
        texto: 'Acrescentar que ele é um grande especialista e deve ser muito preciso',
        explicacao:
          'Um papel não diz quais são as categorias nem em que formato responder. O LLM continuaria adivinhando.',
      },
      {
        texto: 'Aceitar as respostas como vêm e aplicar one-hot a cada texto distinto',
        explicacao:
          '"Cobrança", "cobrança indevida" e "É sobre cobrança" virariam três colunas para a mesma coisa.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pf-q2',
    enunciado: html`
      <p>
        Qual é a diferença entre um prompt <em>zero-shot</em> e um <em>few-shot</em>?
      </p>
    `,
    alternativas: [
      {
        texto: 'No few-shot, os pesos do LLM são ajustados com alguns exemplos rotulados',
        explicacao: 'Ajustar pesos é fine-tuning. No few-shot, o LLM continua exatamente o mesmo.',
      },
      {
        texto: 'No few-shot, o prompt traz alguns pares de entrada e resposta',
        explicacao:
          'Correta. Os exemplos vão no texto de cada pedido e mostram o formato e o critério. Os pesos não mudam.',
      },
      {
        texto: 'No few-shot, o LLM responde algumas vezes, e vale a mais votada',
        explicacao: 'Isso é a autoconsistência. O "shot" conta exemplos no prompt, e não tentativas.',
      },
      {
        texto: 'No zero-shot, a temperatura é zero; no few-shot, é um pouco maior',
        explicacao: 'São escolhas independentes. O zero quer dizer nenhum exemplo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pf-q3',
    enunciado: html`
      <p>
        Uma feature extraída por um LLM precisa sair igual sempre que o mesmo texto for processado. Qual
        configuração mais ajuda?
      </p>
    `,
    alternativas: [
      {
        texto: 'Temperatura alta, com um pedido de consistência escrito no prompt',
        explicacao: 'A temperatura alta espalha o sorteio, e nenhuma frase no prompt o desliga.',
      },
      {
        texto: 'Temperatura 0, usando sempre a versão mais recente do LLM',
        explicacao: 'A cada atualização, o mesmo texto pode ganhar outra resposta, mesmo com temperatura 0.',
      },
      {
        texto: 'Temperatura 0, com a versão do LLM e o prompt fixados e registrados',
        explicacao:
          'Correta. Isso tira o sorteio e as mudanças silenciosas. Ainda pode sobrar alguma variação, e por isso as respostas ficam num cache.',
      },
      {
        texto: 'Um random_state fixo na validação cruzada do modelo de churn',
        explicacao: 'Ele fixa os folds. As respostas do LLM são geradas antes, fora do scikit-learn.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pf-q4',
    enunciado: html`
      <p>
        Um LLM sugere a feature "dias desde o cancelamento do contrato" para um modelo de churn. Com ela, a AUC na
        validação cruzada sobe de 0,80 para 0,99. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Mantê-la, porque a validação cruzada já protege de vazamento',
        explicacao:
          'A validação cruzada separa linhas. Uma coluna que entrega o alvo está em todos os folds.',
      },
      {
        texto: 'Mantê-la, se o ganho se confirmar também numa reserva',
        explicacao:
          'A reserva tem a mesma coluna vazada e confirmaria os 0,99. Só em produção o ganho sumiria.',
      },
      {
        texto: 'Mantê-la, com mais regularização para conter o overfitting',
        explicacao: 'O modelo não decorou ruído: recebeu a resposta. Regularizar não muda isso.',
      },
      {
        texto: 'Descartá-la, porque ela só existe depois que o cliente sai',
        explicacao:
          'Correta. É vazamento. Na hora de prever, ninguém cancelou ainda, e a coluna não diz nada.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pf-q5',
    enunciado: html`
      <p>
        O LLM sugeriu a feature "chamados por mês de contrato", que existe na hora de prever. Como decidir se ela
        entra no modelo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Comparar a validação cruzada com ela e sem ela',
        explicacao:
          'Correta. Com os mesmos folds e a mesma métrica, a diferença mostra o que ela acrescenta ao que o modelo já tem.',
      },
      {
        texto: 'Pedir ao LLM uma nota de 0 a 10 para a própria sugestão',
        explicacao: 'Ele não viu os seus dados. A nota diria só quanto a ideia soa plausível.',
      },
      {
        texto: 'Ver se o acerto no treino aumenta quando ela entra',
        explicacao: 'Quase toda coluna nova melhora o treino, até uma de ruído.',
      },
      {
        texto: 'Ver se ela tem correlação com o alvo, sem treinar nada',
        explicacao: 'Ela pode ter correlação e só repetir outra coluna, ou não ter e ajudar numa interação.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pf-q6',
    enunciado: html`
      <p>
        Um LLM concorda com os rótulos humanos em 90% dos textos, mas 88% dos textos são de uma só classe. Que
        medida mostra se ele faz mais do que o acaso?
      </p>
    `,
    alternativas: [
      {
        texto: 'A mesma concordância, medida numa amostra dez vezes maior',
        explicacao:
          'Ela ficaria mais precisa e continuaria enganando: responder sempre a classe comum já dá 88%.',
      },
      {
        texto: 'O kappa de Cohen entre o LLM e as pessoas',
        explicacao:
          'Correta. O kappa desconta a concordância esperada pelas proporções das classes. Quem responde sempre a mesma tira 0.',
      },
      {
        texto: 'A taxa de respostas que passam na validação do JSON',
        explicacao: 'Ela mede o formato. Uma resposta válida pode trazer a classe errada.',
      },
      {
        texto: 'A concordância entre duas rodadas do próprio LLM',
        explicacao: 'Quem responde sempre a mesma classe concorda 100% consigo mesmo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pf-q7',
    enunciado: html`
      <p>
        Você quer que um LLM de um serviço externo sugira features para um modelo de crédito. O que enviar?
      </p>
    `,
    alternativas: [
      {
        texto: 'A base inteira, para que ele encontre os padrões por conta própria',
        explicacao: 'Isso expõe dados pessoais sem necessidade. Quem mede os padrões é a sua validação.',
      },
      {
        texto: 'Cem linhas reais, tirando apenas a coluna com o nome',
        explicacao:
          'CPF, endereço ou a combinação de idade, CEP e renda ainda identificam alguém. Tirar o nome não anonimiza.',
      },
      {
        texto: 'O dicionário de dados e o objetivo do modelo',
        explicacao:
          'Correta. Para ter ideias, basta saber o que cada coluna significa e o que se quer prever. Nenhum dado pessoal sai da empresa.',
      },
      {
        texto: 'Só as linhas dos inadimplentes, que são as que importam',
        explicacao: 'Continuam sendo dados pessoais, e as sugestões não dependem deles.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pf-q8',
    enunciado: html`
      <p>
        Em vez de pedir categorias, uma equipe usa <em>embeddings</em> dos chamados como features. O que entra no
        modelo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Uma coluna por palavra, com o número de vezes que ela aparece no chamado',
        explicacao:
          'Isso é a contagem de palavras, para a qual "sem sinal" e "a rede caiu" não têm nada em comum.',
      },
      {
        texto: 'Um resumo de cada chamado, escrito pelo LLM em poucas palavras',
        explicacao: 'Um resumo ainda é texto, e o modelo precisa de números.',
      },
      {
        texto: 'A probabilidade de churn que o LLM atribui a cada chamado',
        explicacao:
          'O embedding não prevê nada. Ele representa o texto, e quem aprende a prever é o seu modelo.',
      },
      {
        texto: 'Vetores de números, próximos para textos de sentido parecido',
        explicacao: 'Correta. Cada posição do vetor vira uma coluna. Se forem muitas, um PCA as resume.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pf-q9',
    enunciado: html`
      <p>
        De 300 respostas de um LLM, 26 vieram fora do formato combinado. O que o pipeline deve fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Validar todas as respostas e aplicar uma regra definida às inválidas',
        explicacao:
          'Correta. A regra pode ser reprocessar, usar um valor padrão com uma coluna indicadora ou mandar para revisão. Ela vale no treino e em produção.',
      },
      {
        texto: 'Apagar as 26 linhas em silêncio, já que são menos de 10%',
        explicacao:
          'Podem ser justo os casos difíceis. E, em produção, esses clientes também vão precisar de uma previsão.',
      },
      {
        texto: 'Ler sem conferir, porque o modelo tolera algum ruído',
        explicacao:
          'Um texto livre derruba a leitura, e uma categoria inventada vira uma coluna que ninguém esperava.',
      },
      {
        texto: 'Corrigir as 26 à mão desta vez e dispensar a validação',
        explicacao: 'O próximo lote terá outras respostas quebradas, e nada vai detectá-las.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pf-q10',
    enunciado: html`
      <p>
        Qual destes itens <strong>não</strong> precisa estar num prompt que extrai a categoria de um chamado?
      </p>
    `,
    alternativas: [
      {
        texto: 'A lista das categorias permitidas, com o significado de cada uma',
        explicacao: 'Precisa. Sem ela, o LLM inventa categorias ou entende as suas de outro jeito.',
      },
      {
        texto: 'A métrica de validação do modelo de churn',
        explicacao:
          'Correta. A métrica serve para você avaliar a feature depois. Ela não muda a categoria de um chamado.',
      },
      {
        texto: 'O formato da resposta, com os campos e os tipos',
        explicacao: 'Precisa. É ele que permite ler e validar a resposta com um programa.',
      },
      {
        texto: 'O que responder quando o texto for ambíguo',
        explicacao: 'Precisa. Sem essa regra, cada caso duvidoso é resolvido de um jeito.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pf-q11',
    enunciado: html`
      <p>
        Uma pessoa e um LLM concordam em 85 de 100 chamados. A pessoa pôs 60% numa categoria e 40% na outra; o LLM,
        55% e 45%. Quanto vale o kappa de Cohen?
      </p>
    `,
    alternativas: [
      {
        texto: '0,85',
        explicacao: 'Essa é a concordância observada, sem descontar o acaso.',
      },
      {
        texto: '0,51',
        explicacao: 'Essa é a concordância esperada por acaso: 0,60 × 0,55 + 0,40 × 0,45.',
      },
      {
        texto: 'Cerca de 0,69',
        explicacao: 'Correta. O acaso daria 0,51, e κ = (0,85 − 0,51) ÷ (1 − 0,51) = 0,34 ÷ 0,49.',
      },
      {
        texto: 'Cerca de 0,34',
        explicacao: 'Esse é só o numerador, 0,85 − 0,51. Falta dividir por 1 − 0,51.',
      },
    ],
    correta: 2,
  },
  {
    id: 'pf-q12',
    enunciado: html`
      <p>
        Você rodou o mesmo prompt duas vezes, com temperatura acima de zero. Num chamado, uma rodada disse
        <code>plano</code>, e a outra, <code>sinal</code>. O que isso indica?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que vale a segunda resposta, porque o LLM aprendeu com a primeira',
        explicacao: 'As chamadas são independentes. A segunda não sabe que a primeira existiu.',
      },
      {
        texto: 'Que o prompt não presta, e a extração inteira deve ser jogada fora',
        explicacao: 'Textos ambíguos existem com qualquer prompt. Os chamados com acordo continuam úteis.',
      },
      {
        texto: 'Nada de útil: o erro é igualmente provável com acordo ou sem ele',
        explicacao:
          'Se as respostas diferem, pelo menos uma está errada. Com acordo, só há erro se as duas errarem igual.',
      },
      {
        texto: 'Que o caso é incerto e merece revisão humana',
        explicacao:
          'Correta. No projeto, o erro foi de 54,5% nos chamados sem acordo, contra 1,5% nos outros.',
      },
    ],
    correta: 3,
  },
  {
    id: 'pf-q13',
    enunciado: html`
      <p>
        A feature "ameaça cancelar", extraída dos chamados, leva a AUC de 0,60 a 0,75. Você descobre que parte dos
        chamados foi aberta depois do pedido de cancelamento. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Medir de novo, usando só os chamados anteriores ao pedido',
        explicacao:
          'Correta. Só eles existem na hora de prever. No projeto, a AUC honesta foi de 0,686: menor, e ainda acima do baseline.',
      },
      {
        texto: 'Nada, porque o LLM leu corretamente o que estava escrito',
        explicacao:
          'A extração está certa. O problema é que o texto ainda não existiria na hora da previsão.',
      },
      {
        texto: 'Tirar esses chamados do treino e mantê-los na avaliação',
        explicacao: 'A nota continuaria inflada por casos que entregam a resposta e não existem em produção.',
      },
      {
        texto: 'Abandonar a feature, pois todo o ganho dela é vazamento',
        explicacao:
          'Parte do ganho pode ser real: há quem ameace antes de pedir. Filtre e meça antes de desistir.',
      },
    ],
    correta: 0,
  },
  {
    id: 'pf-q14',
    enunciado: html`
      <p>
        Você testou 40 features sugeridas por um LLM, uma a uma. A melhor aumentou a AUC em 0,006 na validação
        cruzada. O que esperar dela numa reserva que ficou fora da escolha?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os mesmos 0,006, porque a validação cruzada não tem viés',
        explicacao: 'Cada medida sozinha é razoável. O viés vem de escolher a maior entre 40.',
      },
      {
        texto: 'Um ganho menor, ou nenhum',
        explicacao:
          'Correta. A vencedora costuma ser a que teve mais sorte, e a sorte não se repete. No projeto, o efeito na reserva foi de −0,008.',
      },
      {
        texto: 'Um ganho maior, porque ela venceu 39 concorrentes',
        explicacao: 'Quanto mais concorrentes, maior a parte da sorte no resultado da vencedora.',
      },
      {
        texto: 'Uma perda, sempre do tamanho do ganho que teve',
        explicacao:
          'A sorte não cobra de volta. Uma feature inútil fica perto de zero na reserva, para um lado ou para o outro.',
      },
    ],
    correta: 1,
  },
  {
    id: 'pf-q15',
    enunciado: html`
      <p>
        Um LLM acerta 86% das categorias. Com elas, a AUC do modelo de churn fica 0,002 abaixo da que teria com as
        categorias verdadeiras. Que lição tirar?
      </p>
    `,
    alternativas: [
      {
        texto: 'A conta está errada: 14% de erro teria que tirar uns 14% da AUC',
        explicacao:
          'Não há essa proporção. O custo depende de quanto a feature pesa e de como os erros se distribuem.',
      },
      {
        texto: 'Erros de extração nunca afetam o modelo, seja qual for a feature',
        explicacao:
          'Afetam, e mais nas features fortes. No projeto, os erros na ameaça de cancelar custam cerca de 0,02.',
      },
      {
        texto: 'Convém medir o custo do erro no modelo antes de refazer o prompt',
        explicacao:
          'Correta. Aqui, até um extrator perfeito da categoria renderia só 0,002. O esforço vale mais em outro lugar.',
      },
      {
        texto: 'É preciso chegar a 99% de acerto antes de usar a categoria no modelo',
        explicacao: 'Seriam semanas de trabalho por 0,002 de AUC. Um extrator imperfeito já pode ser útil.',
      },
    ],
    correta: 2,
  },
];
