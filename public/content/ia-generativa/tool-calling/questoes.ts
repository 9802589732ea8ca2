/*
 * Thirteen multiple-choice questions about tool calling, from who executes the function to why a
 * router pays off when the prompt is already cached. Each one has four alternatives, and each
 * alternative carries its own explanation, so a wrong choice is answered with the reason it fails
 * and not just with the right option. Several questions quote results of the guided project as
 * plain text, such as 96%, 78%, 91% and US$ 977. Nothing here reads the measurements, so a change
 * in the simulation has to be copied by hand into the statements and the explanations.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta is a zero-based position in alternativas, so 1 means the second option.
 * Reordering, inserting or removing an alternative means adjusting it, and the explanation that
 * starts with "Correta." must be the one it points to. Some numbers are derived and must move
 * together: 5 drawn out of 60 is 1 in 12; three times all below the median is (1/2)³ = 1/8; 977 −
 * 832 gives the US$ 145; 55 − 24 = 31 tasks out of 300 is the gain of about 10 points; and the 11%
 * of duplicates is the 0.1080 of exercise tc-05, rounded.
 */
export const questoes: Questao[] = [
  {
    id: 'tc-q1',
    enunciado: html`
      <p>
        O modelo responde com um bloco <code>tool_use</code> que pede <code>consultar_pedido</code>, uma
        ferramenta que você definiu. Quem executa a função?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo, que recebeu o código da função junto com o prompt',
        explicacao:
          'O código não é enviado. O modelo só vê o nome, a descrição e o esquema, e só produz texto.',
      },
      {
        texto: 'O seu código, que depois devolve o resultado ao modelo',
        explicacao:
          'Correta. O bloco é só um pedido. O seu código o valida, decide se o atende e manda o resultado na chamada seguinte.',
      },
      {
        texto: 'O provedor, no servidor dele, antes de devolver a resposta',
        explicacao:
          'Isso vale para as ferramentas de servidor, como a busca na web. O provedor não tem a função que você escreveu.',
      },
      {
        texto: 'Ninguém: o modelo deduz o resultado a partir da descrição',
        explicacao:
          'Um resultado deduzido seria inventado. O modelo para de escrever justamente para esperar o verdadeiro.',
      },
    ],
    correta: 1,
  },
  {
    id: 'tc-q2',
    enunciado: html`
      <p>
        Numa só resposta, o modelo pediu o clima e a cotação do dólar. Você executou as duas ferramentas. Como
        devolve os resultados?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um por vez, com uma chamada ao modelo depois de cada resultado',
        explicacao:
          'A primeira dessas chamadas levaria um pedido sem resultado. Todo <code>tool_use</code> da rodada precisa do seu na mensagem seguinte.',
      },
      {
        texto: 'Num texto corrido, na mesma ordem em que foram pedidos',
        explicacao:
          'O que liga o resultado ao pedido é o <code>tool_use_id</code>, e não a ordem. Um texto solto deixa os dois pedidos sem resposta.',
      },
      {
        texto:
          'Numa só mensagem, com um <code>tool_result</code> por pedido, cada um com o seu <code>tool_use_id</code>',
        explicacao:
          'Correta. Os resultados da rodada voltam juntos, depois do histórico, e o id diz qual é de qual.',
      },
      {
        texto: 'Numa conversa nova, só com os dois resultados, para poupar tokens',
        explicacao:
          'A API não se lembra da chamada anterior. Sem o histórico, faltam a pergunta e os pedidos a que os resultados respondem.',
      },
    ],
    correta: 2,
  },
  {
    id: 'tc-q3',
    enunciado: html`
      <p>
        A API do clima estourou o timeout, e as tentativas que você permite acabaram. O que o seu código deve
        fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Devolver um resultado com <code>is_error</code> que explique a falha',
        explicacao:
          'Correta. Sabendo o que houve, o modelo pode responder com o que tem, tentar outro caminho ou avisar o usuário.',
      },
      {
        texto: 'Devolver um resultado vazio, para não confundir o modelo com erros',
        explicacao:
          'Vazio parece uma consulta que deu certo e não achou nada. O modelo pode repetir isso ao usuário, ou preencher a lacuna por conta própria.',
      },
      {
        texto: 'Omitir esse resultado e devolver só os das outras ferramentas',
        explicacao:
          'Cada pedido precisa de um resultado, mesmo que seja um erro. Sem ele, o histórico fica inválido.',
      },
      {
        texto: 'Continuar tentando até a API responder, já que o dado é necessário',
        explicacao:
          'Com a API fora do ar, o usuário esperaria para sempre. É para isso que existe o limite de tentativas.',
      },
    ],
    correta: 0,
  },
  {
    id: 'tc-q4',
    enunciado: html`
      <p>
        Um assistente tem <code>buscar_pedido</code>, <code>ver_pedido</code>, <code>obter_pedido</code> e
        <code>status_pedido</code>, com descrições quase iguais, e vive escolhendo a errada. Por onde começar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ligar <code>strict: true</code> nas quatro definições de ferramenta',
        explicacao:
          'O modo estrito cuida do formato dos argumentos. Uma chamada à ferramenta errada pode segui-lo à risca.',
      },
      {
        texto: 'Criar uma quinta ferramenta, mais genérica, para os casos de dúvida',
        explicacao: 'Seria mais uma opção parecida com as outras, e mais uma chance de confusão.',
      },
      {
        texto: 'Usar <code>tool_choice</code> para obrigar o modelo a chamar alguma delas',
        explicacao: 'Ele já chama. Obrigá-lo não diz qual das quatro é a certa.',
      },
      {
        texto: 'Juntar as redundantes e dizer quando usar cada uma que sobrar',
        explicacao:
          'Correta. O modelo escolhe pelo nome, pela descrição e pelo esquema. Se eles não distinguem as ferramentas, resta o chute.',
      },
    ],
    correta: 3,
  },
  {
    id: 'tc-q5',
    enunciado: html`
      <p>
        A ferramenta <code>criar_reembolso</code> usa <code>strict: true</code>. Por que ainda conferir os
        argumentos antes de executar?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque o modo estrito só vale na primeira chamada de cada conversa',
        explicacao:
          'Ele vale em toda chamada que leva a definição. O limite dele é outro: só cuida do formato.',
      },
      {
        texto: 'Porque um valor do tipo certo pode ser absurdo, ou apontar para o pedido de outro cliente',
        explicacao:
          'Correta. R$ 90.000 é um número, e o id de um pedido alheio é um inteiro. Os argumentos são saída de um modelo, que erra e pode ser manipulado.',
      },
      {
        texto: 'Porque o provedor cobra mais pelas chamadas que não foram validadas',
        explicacao: 'A cobrança é por tokens. O provedor nem fica sabendo o que o seu código confere.',
      },
      {
        texto: 'Não é preciso: com o modo estrito, argumentos errados não chegam',
        explicacao:
          'Não chegam argumentos fora do esquema. O esquema não sabe quanto o cliente pagou, nem de quem é o pedido.',
      },
    ],
    correta: 1,
  },
  {
    id: 'tc-q6',
    enunciado: html`
      <p>
        Toda manhã, um programa busca as vendas de ontem, sempre com a mesma consulta, e pede a um modelo um
        resumo delas. Qual é o melhor desenho?
      </p>
    `,
    alternativas: [
      {
        texto: 'Oferecer a consulta como ferramenta e deixar o modelo decidir',
        explicacao:
          'Não há o que decidir. Você pagaria uma chamada a mais, e o modelo ainda poderia errar a data ou não pedir a consulta.',
      },
      {
        texto: 'Oferecer a consulta como ferramenta e forçá-la com <code>tool_choice</code>',
        explicacao: 'Seria gastar uma chamada ao modelo para ele pedir o que você já sabia que ia executar.',
      },
      {
        texto: 'Fazer a consulta no código e pôr o resultado no prompt',
        explicacao:
          'Correta. Num fluxo fixo, basta uma chamada ao modelo. Ferramentas compensam quando o próximo passo depende do pedido.',
      },
      {
        texto: 'Dar ao modelo uma ferramenta que execute qualquer comando SQL',
        explicacao: 'É a opção mais arriscada, e sem ganho nenhum: a consulta necessária já está escrita.',
      },
    ],
    correta: 2,
  },
  {
    id: 'tc-q7',
    enunciado: html`
      <p>
        Uma pergunta precisa de três ferramentas independentes. Contando a que escreve a resposta final, quantas
        chamadas ao modelo são feitas se ele pede as três de uma vez? E se pede uma por vez?
      </p>
    `,
    alternativas: [
      {
        texto: '2 de uma vez; 4 se pede uma por vez',
        explicacao:
          'Correta. Há uma chamada por rodada de pedidos, mais a da resposta: 1 + 1 contra 3 + 1. E cada uma relê o histórico inteiro.',
      },
      {
        texto: '1 de uma vez; 3 se pede uma por vez',
        explicacao: 'Falta a última chamada, em que o modelo lê os resultados e escreve a resposta.',
      },
      {
        texto: '2 de uma vez; 6 se pede uma por vez',
        explicacao:
          'A chamada que lê um resultado já pede a ferramenta seguinte. Não são duas por ferramenta.',
      },
      {
        texto: '4 nos dois casos; só o tempo das APIs muda',
        explicacao:
          'Pedidos feitos juntos saem de uma só chamada, e os resultados voltam juntos. O paralelo também poupa chamadas ao modelo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'tc-q8',
    enunciado: html`
      <p>
        A sua empresa tem 200 funções que poderiam virar ferramentas. Quantas oferecer ao modelo em cada
        chamada?
      </p>
    `,
    alternativas: [
      {
        texto: 'Todas, porque as que ele não usa não entram na conta de tokens',
        explicacao: 'As definições vão no prompt e são cobradas em toda chamada, usadas ou não.',
      },
      {
        texto: 'Todas as que couberem na janela de contexto do modelo',
        explicacao:
          'Caber não é escolher bem. Cada ferramenta a mais custa tokens e é mais uma com que confundir a certa.',
      },
      {
        texto: 'Uma só, genérica, que receba o nome da função num texto livre',
        explicacao:
          'A escolha entre 200 continua lá, agora sem descrições nem esquemas para orientar e validar.',
      },
      {
        texto: 'Poucas, ligadas ao pedido, num número ajustado pelo acerto medido',
        explicacao:
          'Correta. Umas 10 a 20 são um ponto de partida, e não uma lei. Um roteador pode montar a lista de cada pedido.',
      },
    ],
    correta: 3,
  },
  {
    id: 'tc-q9',
    enunciado: html`
      <p>
        No projeto, o modelo simulado escolhe a ferramenta certa em 96% das tarefas com 5 ferramentas visíveis,
        e em 78% com 60. A loja precisa das 60. O que melhora a escolha?
      </p>
    `,
    alternativas: [
      {
        texto: 'Validar os argumentos e devolver os erros para uma segunda tentativa',
        explicacao:
          'Isso conserta chamadas malformadas. Uma chamada à ferramenta errada, com argumentos válidos, passa pela validação.',
      },
      {
        texto: 'Um roteador que mostre só as 8 mais próximas de cada pedido',
        explicacao:
          'Correta. O acerto foi a 91%, sem tirar nenhuma ferramenta do sistema. A condição é o roteador incluir a certa, e isso também se mede.',
      },
      {
        texto: 'Guardar as 60 definições no cache do prompt do provedor',
        explicacao: 'O cache muda o preço. O modelo lê as mesmas 60 definições e erra do mesmo jeito.',
      },
      {
        texto: 'Mostrar 5 ferramentas sorteadas, para voltar aos 96%',
        explicacao:
          'Nos 96%, a certa estava sempre na lista. Entre 5 sorteadas de 60, ela aparece só uma vez em 12.',
      },
    ],
    correta: 1,
  },
  {
    id: 'tc-q10',
    enunciado: html`
      <p>
        Com até 3 tentativas de <code>criar_reembolso</code>, quase todo reembolso sai, mas 11% dos pedidos são
        reembolsados mais de uma vez. O que resolve, sem abrir mão das retentativas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Gerar uma chave de idempotência nova para cada tentativa',
        explicacao: 'Com chaves diferentes, o servidor vê operações diferentes e executa todas.',
      },
      {
        texto: 'Dobrar a espera entre as tentativas, com backoff exponencial',
        explicacao:
          'Esperar alivia um servidor sobrecarregado. O primeiro reembolso continua criado, e o segundo só chega mais tarde.',
      },
      {
        texto: 'Mandar a mesma chave de idempotência em todas as tentativas',
        explicacao:
          'Correta. A duplicata nasce quando o servidor executa e a resposta se perde. Com a chave, ele reconhece a repetição e devolve o resultado guardado.',
      },
      {
        texto: 'Escrever na descrição da ferramenta: "não chame duas vezes"',
        explicacao:
          'No projeto, a descrição já diz isso. Depois de um timeout, nem o modelo nem o seu código sabem se a primeira chamada valeu.',
      },
    ],
    correta: 2,
  },
  {
    id: 'tc-q11',
    enunciado: html`
      <p>
        Três consultas independentes, cada uma com mediana de 300 ms, rodam em paralelo. Por que o tempo médio
        da simulação é de 487 ms, e não de 300?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque a rodada só acaba quando termina a mais lenta das três',
        explicacao:
          'Correta. O tempo é o máximo dos três. Só em 1/8 das vezes todas ficam abaixo da mediana.',
      },
      {
        texto: 'Porque abrir três threads custa cerca de 190 ms a cada rodada',
        explicacao:
          'A simulação não tem esse custo: só sorteia os três tempos. E abrir uma thread leva muito menos que isso.',
      },
      {
        texto: 'Porque as três dividem a rede e ficam mais lentas quando juntas',
        explicacao:
          'Pode acontecer num sistema real, mas a simulação usa os mesmos tempos em sequência e em paralelo.',
      },
      {
        texto: 'Porque a média de uma consulta sozinha já é de 487 ms',
        explicacao:
          'A média de uma consulta passa da mediana, mas fica em uns 340 ms: as três em sequência somam 1.009.',
      },
    ],
    correta: 0,
  },
  {
    id: 'tc-q12',
    enunciado: html`
      <p>
        Com 20 ferramentas e as mesmas 300 tarefas, o modelo simulado acertou 80% com descrições como "consultar
        pedido" e 90% com descrições que explicam o que a ferramenta faz. O que levar disso para um sistema de
        verdade?
      </p>
    `,
    alternativas: [
      {
        texto: 'Reescrever as descrições rende 10 pontos de acerto em qualquer modelo',
        explicacao:
          'Os 10 pontos foram postos no simulador. O ganho de um modelo de verdade precisa ser medido.',
      },
      {
        texto: 'A descrição boa acerta todas as tarefas que a pobre acerta, e mais algumas',
        explicacao:
          'Em 24 tarefas, só a pobre acertou. Uma versão melhor na média ainda perde em casos isolados.',
      },
      {
        texto: 'Com só 300 tarefas, uma diferença desse tamanho não se distingue do acaso',
        explicacao: 'Entre versões equivalentes, desacordos tão desiguais sairiam menos de uma vez em mil.',
      },
      {
        texto: 'A descrição é parte do prompt: mudou, compare as versões nas mesmas tarefas',
        explicacao:
          'Correta. Olhe os desacordos: 55 tarefas só a boa acertou, contra 24 só da pobre. É isso que mostra que a diferença não é acaso.',
      },
    ],
    correta: 3,
  },
  {
    id: 'tc-q13',
    enunciado: html`
      <p>
        No projeto, o cache do prompt baixou o custo mensal das 60 ferramentas de US$ 4.752 para US$ 832. Com o
        roteador, ele fica em US$ 977. Por que o roteador ainda vale a pena?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque o cache guarda também as respostas, que ficam desatualizadas',
        explicacao:
          'O cache do prompt só reaproveita o processamento do começo da entrada. A resposta é gerada de novo.',
      },
      {
        texto: 'Porque, com o cache, o modelo ainda escolhe entre 60 e erra mais',
        explicacao:
          'Correta. O cache muda o preço, e não o que o modelo lê. Por US$ 145 a mais, o acerto passa de 78% para 91%, desde que o roteador inclua a ferramenta certa.',
      },
      {
        texto: 'Porque o roteador dispensa a validação dos argumentos de cada chamada',
        explicacao: 'Ele só encurta a lista de ferramentas. Os argumentos continuam vindo do modelo.',
      },
      {
        texto: 'Porque, com mais tarefas por mês, o roteador passa a ser o mais barato',
        explicacao:
          'Os dois custos são proporcionais ao volume. Multiplique as tarefas por dez, e a ordem não muda.',
      },
    ],
    correta: 1,
  },
];
