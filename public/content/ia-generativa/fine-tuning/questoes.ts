/*
 * Holds the multiple-choice questions of the fine-tuning lesson as plain data, with no logic of
 * its own. Each question pairs a statement with four alternatives, and each alternative explains
 * why it is right or wrong, so a wrong choice also teaches something. `correta` points to the
 * right alternative by position. Several statements and explanations quote results from the guided
 * project as fixed text, so they do not follow a change in its measurements.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` counts from zero: in ft-q3 the value 2 selects the third alternative, 8.192, from 4 ×
 * (1024 + 1024). Reordering alternatives means updating that index, and the explanation opening
 * with "Correta." must stay on the alternative it selects. Ids are distinct and should remain so.
 * Figures inside a question depend on one another: in ft-q10, 88,7 minus 71,1 gives the 17,6
 * quoted in a wrong alternative, so changing one requires changing the rest. Only statements use
 * the `html` tag; alternatives and explanations are ordinary strings, without markup.
 */
export const questoes: Questao[] = [
  {
    id: 'ft-q1',
    enunciado: html`<p>A política de preços de uma loja muda toda semana, e o assistente precisa citar o documento em que se baseou. Qual é o melhor caminho?</p>`,
    alternativas: [
      {
        texto: 'RAG sobre os documentos da política',
        explicacao:
          'Correta. Quando o preço muda, basta trocar o documento, e o trecho recuperado é a fonte a citar.',
      },
      {
        texto: 'Um fine-tuning por semana, com a política nova',
        explicacao:
          'Seria um treino e uma avaliação por semana. O modelo ainda poderia misturar preços velhos e novos, e não teria fonte para citar.',
      },
      {
        texto: 'Um LoRA de posto alto, para caberem todos os preços',
        explicacao:
          'Mais posto dá mais capacidade, mas os preços gravados envelhecem do mesmo jeito, e continuam sem fonte.',
      },
      {
        texto: 'DPO, com o preço novo como resposta escolhida',
        explicacao:
          'O DPO ensina que tipo de resposta preferir. Não serve para manter fatos em dia nem para apontar um documento.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ft-q2',
    enunciado: html`<p>Num fine-tuning com LoRA, o que é treinado?</p>`,
    alternativas: [
      {
        texto: 'Só as últimas camadas do modelo, com as primeiras congeladas',
        explicacao:
          'Essa é outra forma de economizar. No LoRA, todas as matrizes originais ficam congeladas, e os adaptadores podem estar em todas as camadas.',
      },
      {
        texto: 'Duas matrizes finas ao lado de cada matriz escolhida',
        explicacao:
          'Correta. A matriz W fica congelada, e o treino aprende B e A, cujo produto se soma a ela.',
      },
      {
        texto: 'Todos os pesos, com uma taxa de aprendizado bem menor',
        explicacao:
          'Isso é o treino completo. Uma taxa menor não economiza memória: cada peso continua com gradiente e estado do otimizador.',
      },
      {
        texto: 'Os pesos de maior valor absoluto de cada matriz do modelo',
        explicacao:
          'O LoRA não escolhe pesos de W. Ele acrescenta parâmetros novos, e o produto deles pode alterar todas as posições.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ft-q3',
    enunciado: html`<p>Uma matriz de 1024 × 1024 recebe um LoRA de posto r = 4. Quantos parâmetros são treinados nela?</p>`,
    alternativas: [
      {
        texto: '4.096',
        explicacao: 'É 4 × 1024, só uma das duas matrizes. O adaptador tem B e A.',
      },
      {
        texto: '262.144',
        explicacao:
          'É a matriz inteira dividida por 4. O posto não divide a matriz: ele é a largura de B e a altura de A.',
      },
      {
        texto: '8.192',
        explicacao:
          'Correta. B tem 1024 × 4 e A tem 4 × 1024: 4 × (1024 + 1024) = 8.192, ou 128 vezes menos que a matriz inteira.',
      },
      {
        texto: '1.048.576',
        explicacao:
          'Esse é o tamanho do produto B × A, igual ao de W. Mas o produto é calculado a partir de B e A, e só elas são treinadas.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ft-q4',
    enunciado: html`<p>O que o QLoRA muda em relação ao LoRA?</p>`,
    alternativas: [
      {
        texto: 'Guarda os adaptadores em 4 bits e deixa a base em 16',
        explicacao:
          'É o contrário. Os adaptadores são minúsculos e precisam de precisão para aprender; quem ocupa a memória é a base.',
      },
      {
        texto: 'Treina todos os pesos do modelo, só que em 4 bits',
        explicacao: 'A base continua congelada. O gradiente passa por ela, mas só os adaptadores mudam.',
      },
      {
        texto: 'Divide o posto por 4, para treinar menos parâmetros',
        explicacao:
          'O Q é de quantização, e o posto pode ser o mesmo. Reduzi-lo quase não mexeria na memória.',
      },
      {
        texto: 'Guarda o modelo-base congelado em 4 bits',
        explicacao:
          'Correta. A base de um modelo de 7 bilhões de parâmetros cai de cerca de 14 GB para 3,5 GB. Os adaptadores continuam em 16 bits.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ft-q5',
    enunciado: html`<p>Depois do fine-tuning, o acerto na tarefa foi de 71% para 89%, em perguntas que ficaram fora do treino. Nas perguntas gerais, caiu de 82% para 65%. O que aconteceu, e o que fazer?</p>`,
    alternativas: [
      {
        texto: 'Esquecimento catastrófico: treinar menos épocas e misturar exemplos gerais',
        explicacao:
          'Correta. Nada na perda protegia o uso geral. Menos épocas, uma taxa de aprendizado menor e replay limitam o estrago.',
      },
      {
        texto: 'Underfitting: treinar mais épocas nos mesmos exemplos',
        explicacao:
          'A tarefa foi aprendida. Mais épocas só com ela tendem a derrubar ainda mais o uso geral.',
      },
      {
        texto: 'Vazamento: deduplicar os exemplos e separar de novo',
        explicacao:
          'Um vazamento inflaria a nota da tarefa. Ele não explica uma queda de 17 pontos nas perguntas gerais.',
      },
      {
        texto: 'Falta de capacidade: aumentar o posto do adaptador',
        explicacao:
          'Mais posto deixa o modelo mudar mais. Sem exemplos gerais no treino, nada o leva a usar essa liberdade para preservar o que sabia.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ft-q6',
    enunciado: html`<p>De que dados o DPO precisa?</p>`,
    alternativas: [
      {
        texto: 'De prompts, cada um com a sua resposta ideal',
        explicacao:
          'Esses são os dados do SFT. O DPO aprende de uma comparação, e precisa de duas respostas.',
      },
      {
        texto: 'De prompts com uma resposta escolhida e uma rejeitada',
        explicacao:
          'Correta. O treino aumenta a vantagem da escolhida sobre a rejeitada, em relação ao modelo de referência.',
      },
      {
        texto: 'De prompts e de um modelo de recompensa que dê nota às respostas',
        explicacao: 'É o que o RLHF clássico usa. O DPO foi criado para dispensar o modelo de recompensa.',
      },
      {
        texto: 'De textos da área, sem pergunta nem rótulo',
        explicacao:
          'Texto solto serve para continuar o pré-treino. Ele não diz qual resposta é melhor que outra.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ft-q7',
    enunciado: html`<p>A sua coleta tem muitas perguntas repetidas, algumas em maiúsculas ou com espaços a mais. Em que ordem preparar os dados?</p>`,
    alternativas: [
      {
        texto: 'Separar, normalizar e deduplicar cada parte',
        explicacao:
          'Cada parte fica sem repetições, mas a mesma pergunta ainda pode estar nas duas. É essa cópia que infla a validação.',
      },
      {
        texto: 'Deduplicar, separar e normalizar',
        explicacao:
          'Sem normalizar, a pergunta em maiúsculas passa por outra pergunta, e pode cair do outro lado da separação.',
      },
      {
        texto: 'Normalizar, deduplicar e separar',
        explicacao:
          'Correta. A normalização revela as cópias, e, com um exemplar de cada pergunta, nenhuma fica dos dois lados.',
      },
      {
        texto: 'Normalizar, embaralhar bem e separar',
        explicacao: 'Embaralhar não tira as cópias: espalha-as entre o treino e a validação.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ft-q8',
    enunciado: html`<p>Um modelo grande resolve bem a sua tarefa, mas é caro. Você gera com ele 5.000 respostas, revisa e treina um modelo pequeno nelas. Como se chama isso?</p>`,
    alternativas: [
      {
        texto: 'Quantização',
        explicacao:
          'Quantizar é guardar os pesos do mesmo modelo com menos bits. Não há um segundo modelo aprendendo.',
      },
      {
        texto: 'Replay',
        explicacao: 'Replay é misturar exemplos gerais ao treino, para o modelo não esquecer o que sabia.',
      },
      {
        texto: 'Few-shot',
        explicacao: 'No few-shot, os exemplos vão no prompt, e nenhum peso muda.',
      },
      {
        texto: 'Destilação',
        explicacao:
          'Correta. O pequeno aprende a imitar o grande naquela tarefa. Confira antes se os termos de uso do provedor permitem.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ft-q9',
    enunciado: html`<p>No projeto, a tarefa pede uma mudança de posto 4, e há 300 exemplos com ruído. O LoRA com r = 4 erra 0,093 na validação, e o com r = 32, 0,102. Por que o maior erra um pouco mais?</p>`,
    alternativas: [
      {
        texto: 'O posto que sobra se ajusta ao ruído do treino',
        explicacao:
          'Correta. Quatro direções já descrevem a mudança inteira. As outras só têm o ruído dos 300 exemplos para aprender, e ele não se repete na validação.',
      },
      {
        texto: 'Com r = 32, não dá para representar uma mudança de posto 4',
        explicacao:
          'Dá: basta zerar as direções que sobram. Um posto maior representa tudo o que o menor representa.',
      },
      {
        texto: 'Com r = 32, a matriz original deixa de ficar congelada',
        explicacao: 'Ela fica congelada com qualquer posto. Só B e A aprendem.',
      },
      {
        texto: 'Com r = 32, o treino já começa mais longe do modelo-base',
        explicacao: 'B começa em zero com qualquer posto, e todos partem do mesmo erro, 0,612.',
      },
    ],
    correta: 0,
  },
  {
    id: 'ft-q10',
    enunciado: html`<p>Uma coleta tem 1.994 linhas e 800 textos distintos. Separada ao acaso, dá 88,7% de acerto na validação. Em produção, o modelo acerta 71,1%. Qual é a explicação mais provável?</p>`,
    alternativas: [
      {
        texto: 'Os clientes mudaram de assunto depois da coleta',
        explicacao:
          'Pode acontecer, mas há um suspeito mais próximo: mais da metade das linhas é cópia. No projeto, a coleta e a produção saem do mesmo gerador.',
      },
      {
        texto: 'A validação tem cópias de tickets que estavam no treino',
        explicacao:
          'Correta. Ela premiou o que o modelo decorou. Deduplicando antes de separar, a validação dá 69,4%, e a produção continua em 71,1%.',
      },
      {
        texto: 'A validação é pequena, e a diferença é acaso',
        explicacao: 'Com 399 linhas, o acaso explica alguns pontos, não 17,6.',
      },
      {
        texto: 'O treino parou cedo demais para aprender a tarefa',
        explicacao:
          'Um modelo pouco treinado iria mal também na validação. O que pede explicação é a distância entre as duas notas.',
      },
    ],
    correta: 1,
  },
  {
    id: 'ft-q11',
    enunciado: html`<p>Um anotador marcou como cancelamento cerca de 35% dos tickets de cobrança. O modelo treinado nos 2.000 exemplos dele acerta 69,0%, contra 71,2% com 500 exemplos limpos. Onde o estrago aparece com clareza?</p>`,
    alternativas: [
      {
        texto: 'Em lugar nenhum: 2.000 exemplos compensam os rótulos errados',
        explicacao:
          'Mais exemplos diluem erros ao acaso. Este vai sempre na mesma direção, e o modelo o aprende como regra.',
      },
      {
        texto: 'No recall de cancelamento, a classe que recebeu os erros',
        explicacao:
          'O modelo passa a dizer cancelamento com mais facilidade. Essa classe perde precisão, não recall.',
      },
      {
        texto: 'No recall de cobrança, a classe que perdeu exemplos',
        explicacao:
          'Correta. Ele cai de 73,5% para 44,4%. Cobrança é só um sexto do tráfego, e o acerto geral esconde a queda.',
      },
      {
        texto: 'Por igual nas seis classes, uns 2 pontos em cada uma',
        explicacao:
          'Os 2 pontos são uma média. O erro do anotador tem endereço, e a queda se concentra nele.',
      },
    ],
    correta: 2,
  },
  {
    id: 'ft-q12',
    enunciado: html`<p>No projeto, 30 épocas só na tarefa dão 76% de acerto nela e derrubam o uso geral de 88,1% para 66,8%. Com 50% de replay, o geral fica em 86,5%. E o acerto na tarefa?</p>`,
    alternativas: [
      {
        texto: 'Cai para perto de 38%, porque ela virou metade dos dados',
        explicacao:
          'Os 400 exemplos da tarefa continuam todos lá. O replay acrescenta exemplos gerais, sem tirar nenhum.',
      },
      {
        texto: 'Volta aos 12% do modelo-base, porque o replay desfaz o treino',
        explicacao:
          'O replay cobra o uso geral, mas os exemplos da tarefa continuam na perda, e o modelo aprende as duas coisas.',
      },
      {
        texto: 'Sobe para perto de 88%, porque há o dobro de exemplos',
        explicacao:
          'Os exemplos a mais são gerais. Eles preservam o que o modelo sabia, mas não trazem rótulos da tarefa nova.',
      },
      {
        texto: 'Fica em cerca de 77%, quase o mesmo que sem o replay',
        explicacao:
          'Correta. Havia pesos que serviam às duas coisas, e o replay levou o treino até eles. O preço foi processar o dobro de exemplos.',
      },
    ],
    correta: 3,
  },
  {
    id: 'ft-q13',
    enunciado: html`<p>Depois de um DPO com β = 0,5, a qualidade subiu, mas o tamanho médio das respostas foi de 286 para 459 tokens. Os anotadores tendiam a escolher as mais longas. O que contém o tamanho sem abrir mão da qualidade?</p>`,
    alternativas: [
      {
        texto: 'Somar à margem um termo com a diferença de tamanho do par',
        explicacao:
          'Correta. É o R-DPO: o termo explica a parte da preferência que vem do tamanho. No projeto, as respostas caem para 303 tokens, e a qualidade vai de 0,764 a 0,858.',
      },
      {
        texto: 'Baixar o β para 0,1 e treinar de novo',
        explicacao:
          'Um β menor afasta ainda mais a política da referência. No projeto, o tamanho vai a 469 tokens.',
      },
      {
        texto: 'Subir o β para 2,0 e treinar de novo',
        explicacao:
          'Isso freia tudo junto. O tamanho cai só para 393 tokens, e a qualidade cai de 0,764 para 0,701.',
      },
      {
        texto: 'Coletar mais pares com os mesmos anotadores',
        explicacao:
          'O viés está nas escolhas deles. Com mais pares, o modelo só o aprende com mais precisão.',
      },
    ],
    correta: 0,
  },
];
