/*
 * Holds the lesson's thirteen multiple-choice questions as static data, with no logic besides the
 * html tag on the statements. A question ties its four alternatives to one right answer by
 * position, and every alternative carries its own explanation, so a wrong choice also teaches
 * something. The sequence moves from the kinds of guarantee to validation and retries, then to the
 * guided project's results and to probability. Numbers are typed into the prose here, unlike in
 * the theory, which reads them from medidas.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta is a zero-based index into alternativas, so moving an alternative means updating it; the
 * explanation that opens with "Correta." marks the same item. The answers cycle through 0, 1, 2,
 * 3, which keeps the right position from being constant. Wrong options stand for specific slips.
 * In se-q12, 1 − 0.46 × 0.35² = 1 − 0.05635 ≈ 0.944 is right, while 0.839 stops at two calls and
 * 0.903 reuses the first call's chance. In se-q8, chance alone gives √(0.98 × 0.02 / 10,000) ≈
 * 0.14 points, far below a fall of 13.
 */
export const questoes: Questao[] = [
  {
    id: 'se-q1',
    enunciado: html`<p>Qual é a diferença entre o modo JSON e um esquema imposto?</p>`,
    alternativas: [
      {
        texto: 'O modo JSON garante a sintaxe; o esquema, também os campos e os tipos',
        explicacao:
          'Correta. No modo JSON, a resposta pode ser lida, mas pode vir sem um campo ou com um número como texto.',
      },
      {
        texto: 'O modo JSON garante os campos; o esquema, também que os valores são verdadeiros',
        explicacao: 'Nenhum dos dois sabe o que é verdade. E o modo JSON nem sequer conhece os seus campos.',
      },
      {
        texto: 'O modo JSON age durante a geração; o esquema só é conferido depois dela',
        explicacao:
          'O esquema imposto age durante a geração: a cada passo, os tokens que o quebrariam ficam de fora.',
      },
      {
        texto: 'Nenhuma: são dois nomes para o pedido de JSON escrito no prompt',
        explicacao:
          'Um pedido no prompt não garante nada. Os dois são recursos do provedor, com garantias diferentes.',
      },
    ],
    correta: 0,
  },
  {
    id: 'se-q2',
    enunciado: html`<p>O seu extrator passou a usar um esquema imposto. Ainda é preciso validar as respostas?</p>`,
    alternativas: [
      {
        texto: 'Não: uma resposta que obedece ao esquema já está correta',
        explicacao:
          'Ela tem o formato correto. Um total que não bate com a quantidade obedece ao esquema do mesmo jeito.',
      },
      {
        texto: 'Sim: o esquema não confere o sentido dos valores, e nem sempre impõe as faixas',
        explicacao:
          'Correta. Sobram as regras de negócio, os limites numéricos que o provedor não impõe e as respostas cortadas ou recusadas.',
      },
      {
        texto: 'Só se a temperatura for maior que zero',
        explicacao:
          'Com temperatura zero, o modelo escolhe o token mais provável, e ele também pode estar errado.',
      },
      {
        texto: 'Sim: o esquema é só uma sugestão, que o modelo costuma ignorar',
        explicacao:
          'Isso vale para um esquema colado no prompt. O imposto restringe a geração; o que ele não vê é o conteúdo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'se-q3',
    enunciado: html`<p>Num modelo sem esquema imposto, a primeira resposta trouxe <code>"urgencia": "alta"</code>, e o campo é um inteiro de 1 a 5. Qual é o próximo passo?</p>`,
    alternativas: [
      {
        texto: 'Repetir o mesmo prompt, quantas vezes for preciso, até vir um inteiro',
        explicacao:
          'Sem saber o que errou, o modelo tende a errar igual. E um laço sem limite é uma conta sem limite.',
      },
      {
        texto: 'Gravar a palavra como veio e deixar a limpeza para quem usar a tabela',
        explicacao: 'O defeito passa a estourar longe da causa, na primeira média que alguém calcular.',
      },
      {
        texto: 'Pedir de novo, dizendo qual campo falhou e o que se esperava',
        explicacao:
          'Correta. A mensagem de erro diz ao modelo o que corrigir. Ponha um limite de 2 ou 3 tentativas.',
      },
      {
        texto: 'Trocar a palavra por 3, o meio da escala, e seguir adiante',
        explicacao:
          'Um caso urgente viraria um caso médio, sem que ninguém soubesse. O valor padrão é o último recurso, e vai marcado.',
      },
    ],
    correta: 2,
  },
  {
    id: 'se-q4',
    enunciado: html`<p>Por que definir a saída numa classe de validação, como as do Pydantic?</p>`,
    alternativas: [
      {
        texto: 'Porque a classe ajusta os pesos do modelo aos campos que você definiu',
        explicacao: 'Nada é treinado. A classe só descreve e confere dados.',
      },
      {
        texto: 'Porque a classe corrige sozinha as categorias que o modelo errou',
        explicacao: 'Ela recusa uma categoria fora da lista, mas não sabe qual seria a certa.',
      },
      {
        texto: 'Porque o esquema gerado pela classe não conta como tokens de entrada',
        explicacao:
          'O esquema viaja com o prompt e é cobrado como entrada, tenha saído de uma classe ou não.',
      },
      {
        texto: 'Porque a mesma definição gera o esquema e valida a resposta',
        explicacao:
          'Correta. Com um contrato só, não há como mudar o que se pede e esquecer de mudar o que se confere.',
      },
    ],
    correta: 3,
  },
  {
    id: 'se-q5',
    enunciado: html`<p>Você vai contar as reclamações por categoria. Que definição do campo dá os dados mais limpos?</p>`,
    alternativas: [
      {
        texto: 'Uma lista fechada, com a opção "outros"',
        explicacao:
          'Correta. A lista evita vários nomes para a mesma coisa, e o que não cabe nela tem para onde ir.',
      },
      {
        texto: 'Um texto livre, com exemplos na descrição',
        explicacao:
          'Os exemplos ajudam, mas "cobrança", "Cobranca" e "fatura" ainda podem chegar como três categorias.',
      },
      {
        texto: 'Uma lista fechada, só com as categorias mais comuns',
        explicacao:
          'O que não é de nenhuma delas será forçado para dentro de alguma, e a contagem ficará errada sem aviso.',
      },
      {
        texto: 'Um código de 1 a 5, sem descrição, para poupar tokens',
        explicacao:
          'O modelo lê o esquema como instrução. Sem a descrição, não sabe o que cada código quer dizer.',
      },
    ],
    correta: 0,
  },
  {
    id: 'se-q6',
    enunciado: html`<p>Depois de 3 tentativas, 1% das respostas continua inválido. O que fazer com esses casos?</p>`,
    alternativas: [
      {
        texto: 'Descartá-los sem registro, porque 1% não muda as estatísticas',
        explicacao:
          'São clientes sem atendimento. E os casos que falham costumam ser diferentes dos outros, o que distorce as contas.',
      },
      {
        texto: 'Registrá-los e mandá-los a uma fila de revisão',
        explicacao:
          'Correta. Se o fluxo não pode esperar, siga com um valor padrão marcado como tal. A falha tem que ficar à vista.',
      },
      {
        texto: 'Tirar o limite e continuar tentando até que todos passem',
        explicacao: 'Alguns talvez nunca passem, e cada tentativa custa mais que a anterior.',
      },
      {
        texto: 'Gravar a última resposta, que deve ser a mais próxima da certa',
        explicacao:
          'Ela é inválida. Gravá-la leva para dentro do sistema o que a validação existe para barrar.',
      },
    ],
    correta: 1,
  },
  {
    id: 'se-q7',
    enunciado: html`<p>Em que situação uma chamada de ferramenta é melhor que um esquema imposto na resposta?</p>`,
    alternativas: [
      {
        texto: 'Quando toda mensagem deve virar um registro com os mesmos campos',
        explicacao: 'Esse é o caso típico do esquema imposto: há um formato só e nenhuma ação a escolher.',
      },
      {
        texto: 'Quando não se quer ter o trabalho de validar os valores',
        explicacao:
          'Os argumentos de uma ferramenta também saem do modelo. Como disparam ações, pedem até mais cuidado.',
      },
      {
        texto: 'Quando o modelo tem que decidir se age e qual de várias ações vai tomar',
        explicacao:
          'Correta. Ele pode consultar o saldo, abrir um chamado ou só responder, e cada ação tem os seus parâmetros.',
      },
      {
        texto: 'Quando a resposta é um texto longo, para uma pessoa ler',
        explicacao:
          'Para isso basta o texto livre. A ferramenta serve para entregar argumentos a um programa.',
      },
    ],
    correta: 2,
  },
  {
    id: 'se-q8',
    enunciado: html`<p>Por meses, 98% das respostas foram válidas de primeira. Ontem, em 10.000 chamadas, foram 85%. Depois das retentativas, a taxa segue em 99%. O que isso sugere?</p>`,
    alternativas: [
      {
        texto: 'É o acaso: o modelo sorteia os tokens, e a taxa oscila de um dia para o outro',
        explicacao: 'Em 10.000 chamadas, o acaso move essa taxa em décimos de ponto, e não em 13 pontos.',
      },
      {
        texto: 'Nada que mereça atenção, já que a taxa final continua a mesma',
        explicacao:
          'As retentativas escondem o problema e cobram por isso. O conteúdo também pode ter piorado.',
      },
      {
        texto: 'O limite de tentativas ficou baixo e precisa aumentar',
        explicacao: 'O limite não influi no resultado da primeira chamada, que foi o que caiu.',
      },
      {
        texto: 'O prompt, o modelo ou as entradas mudaram',
        explicacao:
          'Correta. Veja que erros cresceram e o que mudou ontem. A taxa de primeira avisa antes da taxa final.',
      },
    ],
    correta: 3,
  },
  {
    id: 'se-q9',
    enunciado: html`<p>No projeto, com o esquema imposto, 100% das respostas do modelo simulado são válidas, mas só 76% têm os quatro campos certos. Por quê?</p>`,
    alternativas: [
      {
        texto: 'Um valor pode ser permitido e não ser o do pedido',
        explicacao:
          'Correta. "tv" está na lista e 3 é um inteiro, mesmo que o cliente queira 2 planos de internet. Quem mostra o erro é o gabarito, ou uma regra de negócio.',
      },
      {
        texto: 'O validador tem um defeito e deixa passar JSON quebrado',
        explicacao: 'Todas as respostas são JSON, com os tipos certos. O validador fez o trabalho dele.',
      },
      {
        texto: 'Faltaram retentativas para consertar os outros 24%',
        explicacao: 'A retentativa só dispara quando a validação falha, e essas respostas passaram.',
      },
      {
        texto: 'Em 24% das respostas, o modelo deixou de fora um dos campos',
        explicacao: 'Um campo faltando é erro de formato, e a resposta não seria válida.',
      },
    ],
    correta: 0,
  },
  {
    id: 'se-q10',
    enunciado: html`<p>O esquema só aceita os produtos internet, telefone e tv. Um cliente escreve "quero o serviço", sem dizer qual. O que acontece?</p>`,
    alternativas: [
      {
        texto: 'O modelo percebe a dúvida e devolve null no produto',
        explicacao: 'Só se o esquema permitir null. Este não permite.',
      },
      {
        texto: 'O modelo escolhe um dos três, e a resposta passa na validação',
        explicacao:
          'Correta. No projeto, ele chuta em 100% dos pedidos vagos. Com "nao_identificado" na lista, o modelo simulado chuta em 13%.',
      },
      {
        texto: 'O provedor devolve um erro, porque nenhum valor da lista serve',
        explicacao: 'O provedor não julga se o valor serve. Ele só garante que é um dos três.',
      },
      {
        texto: 'O modelo inventa um quarto produto, que a validação recusa',
        explicacao: 'Com o esquema imposto, os tokens de um quarto produto nem podem ser escolhidos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'se-q11',
    enunciado: html`<p>Onde deve ficar a regra de que o total é a quantidade vezes o preço?</p>`,
    alternativas: [
      {
        texto: 'No JSON Schema, como uma restrição do campo total',
        explicacao: 'O JSON Schema não faz contas entre campos, nem consulta a sua tabela de preços.',
      },
      {
        texto: 'Só no prompt, para o modelo conferir a conta antes de responder',
        explicacao: 'Isso pode ajudar, mas é um pedido. Quem garante a conta é o código.',
      },
      {
        texto: 'No seu código, depois da validação do esquema',
        explicacao:
          'Correta. Com os tipos garantidos, a regra cabe numa linha. No projeto, ela pegou 98% dos 41 pedidos errados que pôde conferir.',
      },
      {
        texto: 'Na revisão humana, feita numa amostra dos pedidos',
        explicacao:
          'A amostra deixa quase todos de fora. Guarde as pessoas para o que o código não sabe conferir.',
      },
    ],
    correta: 2,
  },
  {
    id: 'se-q12',
    enunciado: html`<p>A primeira chamada dá uma resposta válida com chance 0,54. Cada retentativa, com chance 0,65. Qual é a chance de sucesso em até 3 chamadas?</p>`,
    alternativas: [
      {
        texto: '0,228',
        explicacao: 'Esse é 0,54 × 0,65², a chance de três sucessos seguidos. Basta um.',
      },
      {
        texto: '0,839',
        explicacao: 'Esse é 1 − 0,46 × 0,35, o sucesso em até duas chamadas. Falta a terceira.',
      },
      {
        texto: '0,903',
        explicacao: 'Esse é 1 − 0,46³, que usa nas retentativas a chance da primeira chamada.',
      },
      {
        texto: '0,944',
        explicacao: 'Correta. Só não há sucesso se as três falharem: 1 − 0,46 × 0,35² ≈ 0,944.',
      },
    ],
    correta: 3,
  },
  {
    id: 'se-q13',
    enunciado: html`<p>Um modelo resolvia bem problemas de várias etapas, escrevendo as contas. Obrigado a devolver só <code>{"resposta": número}</code>, passou a errar mais. O que tentar?</p>`,
    alternativas: [
      {
        texto: 'Pôr um campo de raciocínio antes do campo da resposta',
        explicacao:
          'Correta. O modelo escreve em ordem, e a resposta passa a se apoiar nas contas. Outra saída é resolver numa chamada e formatar em outra.',
      },
      {
        texto: 'Pôr um campo de raciocínio depois do campo da resposta',
        explicacao: 'A resposta já estaria escrita. O que vem depois só pode justificá-la.',
      },
      {
        texto: 'Apertar o esquema, com um mínimo e um máximo para o número',
        explicacao: 'Uma faixa barra os absurdos, mas não devolve o espaço para fazer as contas.',
      },
      {
        texto: 'Aumentar o limite de retentativas para as respostas inválidas',
        explicacao: 'As respostas são válidas. Um número errado não dispara retentativa nenhuma.',
      },
    ],
    correta: 0,
  },
];
