/*
 * Holds the multiple-choice questions of the topic as plain data, in one exported array. Each
 * entry pairs a statement, built with the `html` tag, with four alternatives that carry their own
 * explanation, and `correta` points to the right one by its position. The explanations form the
 * feedback: those of wrong alternatives say why the idea fails, and the right one's begins with
 * "Correta". Nothing is computed here, so the figures quoted from the project are literals that do
 * not follow a change in its data.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` counts from zero: in `rep-q2` the value 2 selects the third alternative, the paired
 * comparison over several seeds. Inserting, removing or reordering alternatives therefore means
 * updating the index, and the explanation starting with "Correta" must stay on the alternative it
 * selects. Keep each `id` unique. Alternatives and explanations are ordinary strings, not `html`
 * templates, yet some contain `code` tags, so whatever displays them has to interpret markup.
 * Several questions share one scenario's numbers between statement and explanations, such as 0,902
 * and 0,868 in `rep-q8`; change them together.
 */
export const questoes: Questao[] = [
  {
    id: 'rep-q1',
    enunciado: html`
      <p>
        Daqui a um ano, alguém vai precisar refazer o modelo que você treinou hoje. Que quatro coisas determinam esse
        modelo e têm de ficar registradas?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os dados, o código, o ambiente e a configuração, com as sementes',
        explicacao:
          'Correta. Cada uma tem o seu identificador: o hash dos dados, o commit, as versões fixadas e os parâmetros. Se uma delas muda, o modelo pode mudar.',
      },
      {
        texto: 'O nome do arquivo de dados, o autor, a data do treino e a métrica obtida',
        explicacao:
          'Isso descreve o treino, mas não permite refazê-lo. Um arquivo mantém o nome e troca de conteúdo, e a métrica é um resultado, não uma entrada.',
      },
      {
        texto: 'Nenhuma: basta guardar o arquivo do modelo treinado',
        explicacao:
          'O arquivo serve para prever, enquanto houver um ambiente que o abra. Ele não diz de que dados e de que código veio.',
      },
      {
        texto: 'A GPU usada, o tempo de treino, o custo e a equipe responsável',
        explicacao:
          'São úteis para o orçamento. Sem os dados, o código, as versões e os parâmetros, a mesma GPU não refaz nada.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rep-q2',
    enunciado: html`
      <p>
        Com 20 sementes, a acurácia de um modelo foi de 75,7% a 79,6%. Uma coluna nova, testada só com a semente 0, deu
        +0,8 ponto. O que se conclui?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que a coluna vale 0,8 ponto, já que a semente foi a mesma nos dois treinos',
        explicacao:
          'O próprio ganho varia com a semente. No projeto, a mesma coluna deu de −2,0 a +2,9 pontos.',
      },
      {
        texto: 'Que a coluna é inútil, porque o ganho é menor que a variação entre as sementes',
        explicacao: 'Um ganho menor que o ruído pode ser real. Uma medida só é que não consegue mostrá-lo.',
      },
      {
        texto: 'Nada ainda: é preciso comparar com várias sementes, de forma pareada',
        explicacao:
          'Correta. No projeto, os 20 pares deram um ganho médio de 1,0 ponto, com intervalo de +0,4 a +1,6. Só então se viu que não era sorte da semente.',
      },
      {
        texto: 'Que a semente 0 é a melhor e deve ser usada daqui em diante',
        explicacao:
          'Escolher a semente pelo resultado é ajustar o modelo ao teste. A nota sobe, e a produção não melhora.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rep-q3',
    enunciado: html`
      <p>
        Dois modelos foram avaliados com as mesmas 20 sementes. Por que o intervalo pareado costuma sair mais estreito do
        que o que trata as duas listas como independentes?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque junta os testes dos dois modelos e fica com o dobro de exemplos',
        explicacao:
          'Os exemplos e as 40 acurácias são os mesmos nas duas contas. O que muda é aproveitar que elas vêm aos pares.',
      },
      {
        texto: 'Porque usa o t de Student, que é menor que o 1,96 da normal',
        explicacao:
          'O t é maior que 1,96, ainda mais com poucas sementes: com 20, vale 2,093. O intervalo sai mais estreito apesar dele.',
      },
      {
        texto: 'Porque deixa de fora as sementes em que o modelo novo foi mal',
        explicacao: 'Todas as sementes entram. Tirar as ruins fabricaria uma melhora.',
      },
      {
        texto: 'Porque o mesmo split afeta os dois modelos, e a subtração cancela essa parte',
        explicacao:
          'Correta. Um teste fácil levanta as duas notas, e um difícil derruba as duas. Na diferença, sobra só a variação do ganho.',
      },
    ],
    correta: 3,
  },
  {
    id: 'rep-q4',
    enunciado: html`
      <p>
        Chegaram 600 clientes a uma base de 3.000. A equipe refez o split aleatório de 80/20 na base inteira, treinou de
        novo e comparou o modelo novo com o antigo no teste antigo. Qual é o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'O teste ficou pequeno demais para o tamanho que a base tem agora',
        explicacao:
          'Um teste maior mediria melhor, mas o defeito é outro: o modelo novo já viu boa parte desses clientes.',
      },
      {
        texto: 'Muitos clientes do teste antigo entraram no treino do modelo novo',
        explicacao:
          'Correta. No projeto, foram 80,5% deles. O modelo novo responde a perguntas que já viu, e a comparação deixa de ser justa.',
      },
      {
        texto: 'Os 600 clientes novos caíram todos no treino, e nenhum no teste',
        explicacao: 'O sorteio não distingue novos de antigos: cerca de 20% dos novos vão para o teste novo.',
      },
      {
        texto: 'Nenhum, desde que a semente do split seja a mesma das outras vezes',
        explicacao:
          'A mesma semente, com outro tamanho de base, dá outro embaralhamento. Com a semente 42 nas duas vezes, 57,5% do teste antigo foram para o treino.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rep-q5',
    enunciado: html`
      <p>
        A base cresce todo mês. Que regra mantém cada cliente sempre do mesmo lado do split e põe no teste cerca de 20%
        dos antigos e dos novos?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ordenar os clientes pelo id e mandar para o teste os últimos 20%',
        explicacao: 'O ponto de corte anda quando a base cresce, e quem estava perto dele troca de lado.',
      },
      {
        texto: 'Usar sempre <code>random_state=42</code> no <code>train_test_split</code>',
        explicacao: 'A semente repete o split para a mesma base. Com mais linhas, o embaralhamento é outro.',
      },
      {
        texto: 'Mandar para o teste quem tem hash(id) mod 100 menor que 20',
        explicacao:
          'Correta. A conta só depende do id, e não de quem mais está na base. O hash espalha os restos por igual, também entre os recém-chegados.',
      },
      {
        texto: 'Mandar para o teste quem se cadastrou depois de uma certa data',
        explicacao:
          'Esse é o split temporal, útil para medir como o modelo se sai no futuro. Com a data fixa, todos os novos vão para o teste; se ela avança, clientes trocam de lado.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rep-q6',
    enunciado: html`
      <p>
        Antes de cada treino, um programa ordena as linhas e as colunas da tabela e calcula o SHA-256 dela. Para que serve
        esse hash canônico?
      </p>
    `,
    alternativas: [
      {
        texto: 'Para saber se dois treinos usaram exatamente os mesmos dados',
        explicacao: 'Correta. Ele não muda com a ordem do arquivo, e muda com um centavo numa única célula.',
      },
      {
        texto: 'Para comprimir os dados e poder recuperá-los depois',
        explicacao:
          'Do hash não se volta aos dados. Ele os identifica; a cópia precisa ser guardada à parte.',
      },
      {
        texto: 'Para descobrir qual coluna mudou de uma versão para a outra',
        explicacao: 'O hash só diz que algo mudou. Para saber o quê, compare as estatísticas de cada coluna.',
      },
      {
        texto: 'Para anonimizar os dados pessoais antes que eles entrem no treino',
        explicacao: 'A tabela continua intacta, com todos os dados pessoais. O hash é só uma etiqueta dela.',
      },
    ],
    correta: 0,
  },
  {
    id: 'rep-q7',
    enunciado: html`
      <p>
        A renda passou a chegar em milhares de reais. Nos clientes novos, o acerto do modelo caiu de 81% para 54%, sem
        nenhuma mensagem de erro. O que teria apontado o problema antes?
      </p>
    `,
    alternativas: [
      {
        texto: 'Comparar o hash dos dados novos com o hash guardado no manifesto',
        explicacao:
          'Clientes novos sempre dão outro hash, com a unidade certa ou errada. O alarme tocaria todo dia.',
      },
      {
        texto: 'Esperar os erros do modelo aparecerem e então investigar a causa',
        explicacao:
          'Só se sabe meses depois quem deixou de pagar. Até lá, muitos créditos foram negados à toa.',
      },
      {
        texto: 'Treinar o modelo de novo toda semana, com os dados mais recentes',
        explicacao: 'O treino misturaria rendas em duas unidades, e ninguém ficaria sabendo da troca.',
      },
      {
        texto: 'Comparar a média e a mediana de cada coluna com as do treino',
        explicacao:
          'Correta. A renda ficou mil vezes menor e foi a única coluna apontada. A conferência nem precisa saber quem pagou.',
      },
    ],
    correta: 3,
  },
  {
    id: 'rep-q8',
    enunciado: html`
      <p>
        No log de experimentos, o run de maior AUC, 0,902, foi medido num conjunto de validação diferente do conjunto
        congelado que os outros usaram. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Promovê-lo, porque a vantagem é grande demais para ser ruído',
        explicacao:
          'A vantagem pode vir inteira de um conjunto mais fácil. O tamanho dela não torna a comparação justa.',
      },
      {
        texto: 'Refazer a avaliação dele no conjunto congelado',
        explicacao:
          'Correta. Duas notas só se comparam na mesma prova. Até lá, o melhor run comparável é outro, com 0,868.',
      },
      {
        texto: 'Medi-lo nos dois conjuntos e comparar a média com os outros runs',
        explicacao: 'A média ainda carrega um conjunto em que os outros não foram medidos.',
      },
      {
        texto: 'Descartar os outros runs e adotar o conjunto dele como referência',
        explicacao: 'Isso escolhe a prova pela nota que ela deu e joga fora todo o histórico comparável.',
      },
    ],
    correta: 1,
  },
  {
    id: 'rep-q9',
    enunciado: html`
      <p>
        Uma floresta foi treinada duas vezes no mesmo programa, num núcleo só, com a mesma matriz, os mesmos parâmetros e
        sem <code>random_state</code>. Os dois modelos discordaram em 7% dos clientes. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Há uma falha de concorrência no scikit-learn, e as árvores se atropelam',
        explicacao: 'Num núcleo só, as árvores são treinadas uma depois da outra. Não há concorrência.',
      },
      {
        texto: 'As linhas foram lidas em outra ordem no segundo treino',
        explicacao:
          'A ordem das linhas mudaria a floresta, mas aqui a matriz é a mesma. O que mudou foram os sorteios.',
      },
      {
        texto: 'Sem semente, ela usa o gerador global do numpy, que já estava em outro estado',
        explicacao:
          'Correta. Todo sorteio anterior faz o gerador andar, inclusive os do primeiro treino. Cada floresta recebe outras amostras e outras features.',
      },
      {
        texto: 'Florestas são aleatórias por natureza e nunca repetem um resultado',
        explicacao:
          'Os sorteios saem de um gerador, e a semente os repete. Com <code>random_state=42</code>, os dois treinos foram idênticos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rep-q10',
    enunciado: html`
      <p>
        Um modelo foi treinado e salvo com o scikit-learn 1.4.2. O contêiner do serviço instala o 1.5.0. O que a
        documentação da biblioteca diz sobre carregá-lo assim?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que versões 1.x são sempre compatíveis entre si, e nada precisa ser feito',
        explicacao:
          'Não há essa garantia para modelos salvos. O arquivo guarda estruturas internas, que mudam de uma versão para outra.',
      },
      {
        texto: 'Que basta instalar no serviço a mesma versão do NumPy usada no treino',
        explicacao:
          'O NumPy igual ajuda, mas as classes do modelo são do scikit-learn, e ele continua diferente.',
      },
      {
        texto: 'Que o modelo é convertido para a versão nova no momento de carregar',
        explicacao:
          'Não há conversão. A biblioteca só avisa que as versões diferem, com um <code>InconsistentVersionWarning</code>.',
      },
      {
        texto: 'Que não há suporte para isso, e os resultados podem sair errados',
        explicacao:
          'Correta. Mesmo que o arquivo abra, nada garante as previsões. Fixe no serviço as versões do treino, anotadas no manifesto.',
      },
    ],
    correta: 3,
  },
  {
    id: 'rep-q11',
    enunciado: html`
      <p>
        O serviço de produção carrega <code>models:/churn@champion</code> do registro do MLflow. Um modelo novo passou no
        portão. Qual é o melhor jeito de pô-lo em produção?
      </p>
    `,
    alternativas: [
      {
        texto: 'Trocar, no código do serviço, o endereço pelo arquivo do run novo e fazer um deploy',
        explicacao:
          'Funciona, mas prende o serviço a um run. Cada promoção e cada volta atrás passam a exigir uma mudança de código.',
      },
      {
        texto: 'Apagar a versão antiga, para que o registro passe a entregar a nova',
        explicacao: 'O apelido não anda sozinho, e sem a versão antiga não há para onde voltar.',
      },
      {
        texto: 'Mover o apelido <code>champion</code> para a versão nova e recarregar o modelo',
        explicacao:
          'Correta. O serviço continua pedindo o mesmo apelido. Se algo der errado, é só movê-lo de volta.',
      },
      {
        texto: 'Registrar o modelo novo com o número da versão que está em produção',
        explicacao:
          'Quem numera as versões é o registro, e cada modelo registrado ganha um número novo. É isso que preserva o histórico.',
      },
    ],
    correta: 2,
  },
  {
    id: 'rep-q12',
    enunciado: html`
      <p>
        Você ligou o <code>autolog</code> do MLflow e treinou uma floresta com semente fixa. O que ainda fica por sua
        conta para que o run seja reprodutível?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nada: tudo de que o run depende passa a ser anotado sozinho',
        explicacao:
          'O autolog vê o que chega ao <code>fit</code>. Não sabe de onde os dados vieram, nem impede um treino com código sem commit.',
      },
      {
        texto: 'Registrar um commit limpo e os hashes dos dados de treino e de validação',
        explicacao:
          'Correta. O autolog cuida dos hiperparâmetros, das métricas e do modelo. Garantir de que código e de que dados eles saíram continua com você.',
      },
      {
        texto: 'Registrar cada hiperparâmetro à mão, com <code>log_param</code>',
        explicacao: 'Essa é justamente a parte que o autolog faz: ele lê os parâmetros do próprio estimador.',
      },
      {
        texto: 'Salvar o modelo à parte, com <code>pickle</code>, antes de o run terminar',
        explicacao: 'O autolog já guarda o modelo, junto com as versões das bibliotecas.',
      },
    ],
    correta: 1,
  },
];
