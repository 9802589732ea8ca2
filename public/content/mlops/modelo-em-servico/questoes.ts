/*
 * Holds the lesson's twelve multiple-choice questions, each with four alternatives and an
 * explanation for every one, right or wrong. Where a statement or an explanation quotes a project
 * result, it usually takes the number from medidas or tamanhos and formats it with p1 or formatar.
 * The texts are assembled once, when the module loads, so the values must already be available on
 * import. The figures read the same medidas, which keeps the accuracies in the quiz and in the
 * chart equal.
 */
import { formatar, p1 } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/modelo-em-servico';
import { tamanhos } from './dados';

/**
 * Only part of the numbers in the texts comes from here. Others are typed into the sentences, such
 * as the 0,4 point lost to the timeout, the fall from 29 s to 19 ms and the 9 customers in 3.000
 * that make 0,3 point. If the project's measurements change, those sentences have to be checked by
 * hand. The key in replicas.p95[5] goes with the five replicas that the alternative discusses, so
 * the two must change together.
 */
const { acuracia, pagam, replicas, timeouts, florestas } = medidas;

/**
 * The field correta is a zero-based index into alternativas, and the explanation at that position
 * opens with "Correta." Reordering alternatives means moving both. The sums in the texts can be
 * redone: 120 × 0,040 = 4,8 busy replicas, and 4,8 ÷ 0,8 = 6. One call takes 8 + 0,5 = 8,5 ms,
 * about 118 a second, below the 300 that arrive, while a batch of 4 takes 10 ms, or 400 a second.
 * If 4% ask for a limit, predicting for everyone is 100 ÷ 4 = 25 times the work. Changing a
 * statement's number means redoing its explanations, wrong alternatives included.
 */
export const questoes: Questao[] = [
  {
    id: 'srv-q1',
    enunciado: html`
      <p>
        Você treinou um <code>StandardScaler</code> seguido de uma regressão logística. O que deve ir para produção?
      </p>
    `,
    alternativas: [
      {
        texto: 'Só a regressão logística, porque é ela que faz a previsão',
        explicacao: `Os pesos foram aprendidos com dados padronizados. Com os dados crus, o acerto do projeto cai de ${p1(acuracia.pipeline)} para ${p1(acuracia.soModelo)}, sem erro nenhum.`,
      },
      {
        texto: 'O pipeline ajustado, com os dois passos, e os metadados',
        explicacao:
          'Correta. O scaler leva as médias e os desvios do treino, e o serviço usa o mesmo código. Os metadados dizem com que versões carregá-lo.',
      },
      {
        texto: 'A regressão logística, com a padronização reescrita na API',
        explicacao:
          'Agora há duas cópias da mesma conta. No primeiro retreino em que alguém esquecer de atualizar a da API, elas discordam.',
      },
      {
        texto: 'O notebook e os dados, para cada réplica treinar o seu ao subir',
        explicacao:
          'Cada réplica demoraria para subir e poderia ficar com um modelo diferente, que ninguém avaliou.',
      },
    ],
    correta: 1,
  },
  {
    id: 'srv-q2',
    enunciado: html`
      <p>
        A API chama <code>StandardScaler().fit_transform(linha)</code> em cada requisição, com a linha de um cliente, e
        passa o resultado ao modelo. O que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'O scaler levanta um erro de divisão por zero',
        explicacao:
          'O desvio de uma linha só é zero, mas o scikit-learn divide por 1 nesse caso. Não há erro, e esse é o perigo.',
      },
      {
        texto: 'As previsões ficam iguais às do notebook, só que mais lentas',
        explicacao: 'Seriam iguais com o transform do scaler do treino. Um fit novo aprende outra média.',
      },
      {
        texto: 'Todos os clientes recebem a mesma resposta',
        explicacao: `Correta. A linha menos a própria média dá só zeros. No projeto, a resposta é sempre "paga", e os ${p1(pagam)} de acerto são a fração dos que pagam.`,
      },
      {
        texto: 'O acerto sobe, porque a escala se adapta a cada cliente',
        explicacao:
          'Padronizar é comparar o cliente com os do treino. Comparado consigo mesmo, ele perde toda a informação.',
      },
    ],
    correta: 2,
  },
  {
    id: 'srv-q3',
    enunciado: html`
      <p>
        Um serviço sem validação, com um scaler e uma regressão logística, recebe uma requisição com <code>idade</code>
        igual a 999. O que ele faz?
      </p>
    `,
    alternativas: [
      {
        texto: 'Devolve uma probabilidade, como em qualquer outra',
        explicacao:
          'Correta. Para o modelo, 999 é um número como outro. A resposta vira decisão de crédito e não aparece entre os erros.',
      },
      {
        texto: 'Devolve um erro 500, porque o valor nunca apareceu no treino',
        explicacao: 'O modelo não confere faixas. O 500 vem do que quebra o código, como um campo ausente.',
      },
      {
        texto: 'Devolve um erro 422, dizendo que a idade é inválida',
        explicacao:
          'É o que faria com um contrato. Sem ele, ninguém disse ao serviço o que é uma idade possível.',
      },
      {
        texto: 'Troca 999 pela maior idade do treino e prevê',
        explicacao:
          'O StandardScaler só subtrai a média e divide pelo desvio. O 999 vira uns 57 desvios e segue adiante.',
      },
    ],
    correta: 0,
  },
  {
    id: 'srv-q4',
    enunciado: html`
      <p>
        O modelo foi treinado com um array de colunas renda, idade, dívidas, atrasos e meses. O serviço monta o array com
        as chaves do JSON em ordem alfabética. Qual é o resultado?
      </p>
    `,
    alternativas: [
      {
        texto: 'O scikit-learn põe as colunas na ordem certa, pelo nome',
        explicacao:
          'Um array não tem nomes. E, mesmo com DataFrames, o scaler recusa outra ordem em vez de consertá-la.',
      },
      {
        texto: 'O predict levanta um erro, e o problema logo aparece',
        explicacao: 'Num array, ele só pode conferir o número de colunas, que continua sendo cinco.',
      },
      {
        texto: 'Nada muda, porque a ordem das parcelas não altera a soma',
        explicacao:
          'Nada mudaria se os pesos trocassem de lugar junto. Aqui, o peso da renda multiplica os atrasos.',
      },
      {
        texto: 'O acerto despenca, e nenhum erro é levantado',
        explicacao: `Correta. No projeto, cai para ${p1(acuracia.alfabetica)}. Monte a matriz pelo nome, na ordem salva com o modelo.`,
      },
    ],
    correta: 3,
  },
  {
    id: 'srv-q5',
    enunciado: html`
      <p>
        Chegam 120 requisições por segundo, e cada uma ocupa uma réplica por 40 ms. Qual é o menor número de réplicas com
        que a utilização não passa de 80%?
      </p>
    `,
    alternativas: [
      {
        texto: '4',
        explicacao:
          'Isso é 4,8 × 0,8, arredondado. A folga aumenta o número de réplicas: divide-se por 0,8. Com 4, a fila cresce sem parar.',
      },
      {
        texto: '5',
        explicacao: `Cinco cobrem a carga de 4,8, mas a 96% de utilização. Cada rajada vira espera: no projeto, o p95 vai a ${replicas.p95[5]} ms.`,
      },
      {
        texto: '6',
        explicacao: 'Correta. A carga é 120 × 0,040 = 4,8 réplicas ocupadas, e 4,8 ÷ 0,8 = 6.',
      },
      {
        texto: '24',
        explicacao: 'Isso é 4,8 ÷ 0,2. Daria 80% de folga, e não de utilização.',
      },
    ],
    correta: 2,
  },
  {
    id: 'srv-q6',
    enunciado: html`
      <p>
        Uma chamada ao modelo custa 8 ms mais 0,5 ms por item, e chegam 300 requisições por segundo a um servidor. Com o
        lote dinâmico, o p95 cai de 29 s para 19 ms. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Quem está na fila vai numa chamada só e divide os 8 ms do custo fixo',
        explicacao:
          'Correta. Uma a uma, cabem 118 por segundo, e a fila só cresce. Em lotes de 4, já cabem 400.',
      },
      {
        texto: 'O servidor espera o lote encher antes de cada chamada ao modelo',
        explicacao:
          'O lote dinâmico leva quem já está na fila, sem esperar. No projeto, uma janela de 50 ms mais que triplica o p95.',
      },
      {
        texto: 'As requisições repetidas são respondidas por um cache',
        explicacao: 'Não há cache: todas passam pelo modelo e pagam o seu 0,5 ms.',
      },
      {
        texto: 'As requisições que não cabem no lote são descartadas',
        explicacao: 'Nenhuma é descartada. Quem não cabe vai no lote seguinte.',
      },
    ],
    correta: 0,
  },
  {
    id: 'srv-q7',
    enunciado: html`
      <p>
        Em qual destes casos prever em lote, uma vez por noite, é melhor que prever na hora?
      </p>
    `,
    alternativas: [
      {
        texto: 'Barrar uma compra suspeita, conforme o valor e a loja em que ela é feita',
        explicacao: 'A compra não existia à meia-noite. Não há como prevê-la de antemão.',
      },
      {
        texto: 'Escolher a oferta do e-mail que toda a base recebe de manhã',
        explicacao: 'Correta. Todas as previsões serão usadas, e algumas horas de idade não fazem mal.',
      },
      {
        texto: 'Dar limite aos 4% que o pedem no dia, com o saldo daquele momento',
        explicacao: 'O lote faria 25 vezes mais previsões, e todas com o saldo de ontem.',
      },
      {
        texto: 'Sugerir a próxima palavra de uma mensagem, com o celular sem rede',
        explicacao:
          'A resposta depende do que acabou de ser digitado. É caso para um modelo no próprio aparelho.',
      },
    ],
    correta: 1,
  },
  {
    id: 'srv-q8',
    enunciado: html`
      <p>
        As réplicas têm folga, mas 3% das chamadas são de 4 a 20 vezes mais lentas que as outras, e o p99 estoura o SLA.
        Qual é o conserto mais barato?
      </p>
    `,
    alternativas: [
      {
        texto: 'Dobrar o número de réplicas do serviço',
        explicacao: 'Réplicas encurtam a fila. Aqui a demora está dentro da chamada, que continua lenta.',
      },
      {
        texto: 'Juntar as chamadas numa janela de 50 ms',
        explicacao:
          'A janela soma espera e não encurta a chamada lenta. Ela ainda seguraria as outras do mesmo lote.',
      },
      {
        texto: 'Acompanhar a latência média no lugar do p99',
        explicacao: 'O painel melhora, mas os mesmos 3% continuam esperando, e o SLA continua descumprido.',
      },
      {
        texto: 'Pôr um timeout, com uma regra de reserva',
        explicacao: `Correta. No projeto, um timeout de 200 ms baixa o p99 de ${timeouts.sem.p99} para 200 ms e custa 0,4 ponto de acerto.`,
      },
    ],
    correta: 3,
  },
  {
    id: 'srv-q9',
    enunciado: html`
      <p>
        Por que só se deve carregar um arquivo pickle ou joblib de origem confiável?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque carregar o arquivo pode executar qualquer código',
        explicacao:
          'Correta. O arquivo diz que funções chamar para reconstruir o objeto, e pode mandar chamar qualquer uma. O estrago acontece no load, antes de qualquer predict.',
      },
      {
        texto: 'Porque o arquivo sempre traz uma cópia dos dados de treino',
        explicacao:
          'Alguns modelos trazem, como o k-NN, e isso é um risco para quem publica. O de quem carrega é outro.',
      },
      {
        texto: 'Porque o formato arredonda os pesos e muda as previsões',
        explicacao:
          'Os pesos são guardados como estão. No projeto, o pipeline carregado prevê exatamente o mesmo.',
      },
      {
        texto: 'Porque o arquivo pode ser de outra versão da biblioteca',
        explicacao:
          'Isso é um problema real, mas acontece também com arquivos confiáveis. Resolve-se fixando as versões.',
      },
    ],
    correta: 0,
  },
  {
    id: 'srv-q10',
    enunciado: html`
      <p>
        Em 3.000 clientes, uma floresta de ${formatar(tamanhos.maior, 1)} MB acerta ${p1(florestas.maior.acuracia)}, e uma
        regressão logística de ${formatar(tamanhos.logistica, 1)} kB, ${p1(acuracia.pipeline)}. Qual servir?
      </p>
    `,
    alternativas: [
      {
        texto: 'A floresta: um modelo maior aguenta melhor os dados de produção',
        explicacao:
          'Tamanho não é garantia de nada. Nos clientes que nenhuma das duas viu, ela não acertou mais.',
      },
      {
        texto: 'A logística: a vantagem de 0,3 ponto prova que ela é mais precisa',
        explicacao:
          'A escolha é boa, mas o motivo não. São 9 clientes em 3.000, e com outros sorteios a ordem se inverte quase metade das vezes.',
      },
      {
        texto: 'A logística: o acerto empata, e ela custa muito menos para servir',
        explicacao:
          'Correta. Sem ganho de acerto, nada paga a memória em cada réplica, a subida mais lenta e a latência da floresta.',
      },
      {
        texto: 'Tanto faz: o tamanho só ocupa disco, e disco é barato',
        explicacao:
          'O modelo fica na memória de cada réplica, e cada réplica nova precisa carregá-lo antes de atender.',
      },
    ],
    correta: 2,
  },
  {
    id: 'srv-q11',
    enunciado: html`
      <p>
        O que pode começar outra volta no ciclo de MLOps e não existe no de DevOps?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um commit que muda o código do serviço',
        explicacao: 'Um commit começa uma volta nos dois ciclos.',
      },
      {
        texto: 'O drift dos dados de produção',
        explicacao:
          'Correta. O mundo muda, e o modelo piora com o mesmo código e sem nenhum erro. A resposta costuma ser um retreino.',
      },
      {
        texto: 'Um defeito achado pelo monitoramento',
        explicacao:
          'Monitorar e corrigir já faz parte do DevOps: é a passagem da última etapa para a primeira.',
      },
      {
        texto: 'Uma versão nova de uma biblioteca',
        explicacao: 'Atualizar dependências é rotina em qualquer software, com ou sem modelo.',
      },
    ],
    correta: 1,
  },
  {
    id: 'srv-q12',
    enunciado: html`
      <p>
        Uma equipe treina o modelo no notebook, entrega o arquivo a outra, que o põe numa API, e retreina quando alguém se
        lembra. Em que nível de maturidade de MLOps ela está?
      </p>
    `,
    alternativas: [
      {
        texto: 'No nível 1, porque o modelo já responde por uma API',
        explicacao: 'Ter uma API não muda o nível. O nível 1 pede um pipeline de treino automático.',
      },
      {
        texto: 'No nível 2, porque treino e operação têm equipes próprias',
        explicacao: 'O nível 2 pede CI e CD do próprio pipeline de treino. Aqui nem há pipeline.',
      },
      {
        texto: 'No nível 1, porque o modelo é retreinado de vez em quando',
        explicacao:
          'Retreinar à mão não conta. No nível 1, uma agenda ou a chegada de dados dispara o treino.',
      },
      {
        texto: 'No nível 0, porque o processo é manual e o que se entrega é um arquivo',
        explicacao:
          'Correta. Pode bastar para um modelo que quase não muda, mas o retreino depende da memória de alguém.',
      },
    ],
    correta: 3,
  },
];
