/*
 * Holds the multiple-choice quiz of the embeddings lesson as plain data, with no logic beyond the
 * html tag on the question texts. Each question pairs its alternatives with an explanation, so a
 * wrong choice can be answered with the reason it is wrong. The correct one is marked by position,
 * not by a flag on the alternative. Results quoted from the guided project are typed in by hand,
 * unlike in teoria, which reads most of them from medidas; when the project's measurements change,
 * these texts have to be updated separately.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * correta is a zero-based index into alternativas: in emb-q8 it is 3, the fourth option.
 * Reordering options without changing it marks a wrong answer as right; the explanation that opens
 * with "Correta." must sit at that index. Wrong options often encode a specific slip, so their
 * numbers depend on the question's. In emb-q3, 2,000,000 × 1,024 × 4 bytes gives 8.192 GB; using 1
 * byte gives 2.0, 8 bytes 16.4, and taking 32 bits as bytes 65.5. Changing the count or the
 * dimension means recomputing all four. Ids must stay unique.
 */
export const questoes: Questao[] = [
  {
    id: 'emb-q1',
    enunciado: html`
      <p>
        Você envia a frase "quero cancelar o plano" a um modelo de embedding. O que ele devolve?
      </p>
    `,
    alternativas: [
      {
        texto: 'Um vetor de tamanho fixo, que representa o sentido da frase',
        explicacao:
          'Correta. O tamanho é o mesmo para qualquer texto, e frases de sentido parecido recebem vetores próximos.',
      },
      {
        texto: 'Uma resposta curta, com os passos do cancelamento',
        explicacao: 'Escrever é trabalho de um LLM gerador. O modelo de embedding só devolve números.',
      },
      {
        texto: 'A lista dos ids dos tokens, um inteiro para cada pedaço da frase',
        explicacao:
          'Isso é a saída do tokenizador. Os ids são só posições no vocabulário: ids próximos não têm sentidos próximos.',
      },
      {
        texto: 'Os documentos mais parecidos com a frase',
        explicacao: 'Quem acha os documentos é a busca, que compara o vetor da frase com os do índice.',
      },
    ],
    correta: 0,
  },
  {
    id: 'emb-q2',
    enunciado: html`
      <p>
        Todos os vetores de um índice têm norma 1, e o da consulta também. O que passa a valer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cosseno, produto escalar e distância euclidiana dão o mesmo número',
        explicacao: 'A ordem é a mesma, mas o número não. Dois vetores iguais têm cosseno 1 e distância 0.',
      },
      {
        texto: 'Nenhum cosseno pode ser negativo',
        explicacao: 'Normalizar não muda os ângulos. (1, 0) e (−1, 0) têm norma 1 e cosseno −1.',
      },
      {
        texto: 'Cosseno, produto escalar e distância euclidiana dão o mesmo ranking',
        explicacao:
          'Correta. O produto escalar vira o cosseno, e a distância vira √(2 − 2·cos): quanto maior o cosseno, menor a distância.',
      },
      {
        texto: 'Os vetores podem ser comparados com os de qualquer outro modelo normalizado',
        explicacao: 'A norma fica igual, mas cada modelo dá outro significado às direções.',
      },
    ],
    correta: 2,
  },
  {
    id: 'emb-q3',
    enunciado: html`
      <p>
        Quanto ocupam 2 milhões de vetores de 1.024 dimensões, em float32?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 2,0 GB',
        explicacao: 'Essa conta usa 1 byte por número, o tamanho do int8. O float32 usa 4.',
      },
      {
        texto: 'Cerca de 8,2 GB',
        explicacao: 'Correta. São 2.000.000 × 1.024 × 4 bytes = 8,192 bilhões de bytes.',
      },
      {
        texto: 'Cerca de 16,4 GB',
        explicacao: 'Essa conta usa 8 bytes por número, o tamanho do float64.',
      },
      {
        texto: 'Cerca de 65,5 GB',
        explicacao: 'O 32 de float32 conta bits, não bytes. Falta dividir por 8.',
      },
    ],
    correta: 1,
  },
  {
    id: 'emb-q4',
    enunciado: html`
      <p>
        Um cliente busca "planos que não têm fidelidade", e o primeiro resultado é "planos com fidelidade de 12
        meses". Que limite dos embeddings aparece aí?
      </p>
    `,
    alternativas: [
      {
        texto: 'Eles só encontram textos que repetem as palavras da consulta',
        explicacao: 'Esse é o limite do TF-IDF. Embeddings acham paráfrases; o que escapou foi o "não".',
      },
      {
        texto: 'Eles não distinguem números parecidos, como 12 e 21',
        explicacao: 'Esse limite existe, mas a consulta não traz número nenhum.',
      },
      {
        texto: 'Eles não funcionam com consultas curtas',
        explicacao: 'Consultas curtas são o uso mais comum. Esta até achou o assunto certo.',
      },
      {
        texto: 'O assunto pesa muito mais no vetor do que a negação',
        explicacao:
          'Correta. As duas frases falam de planos e de fidelidade. O "não" inverte a resposta, mas quase não muda a direção.',
      },
    ],
    correta: 3,
  },
  {
    id: 'emb-q5',
    enunciado: html`
      <p>
        Uma equipe passa a gerar os vetores das consultas com um modelo novo e melhor, de mesma dimensão. Os
        documentos continuam com os vetores do antigo. O que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'A busca melhora um pouco, porque metade da comparação melhorou',
        explicacao: 'Não há meia melhora: a mesma coordenada significa coisas diferentes nos dois modelos.',
      },
      {
        texto: 'A busca roda sem erro e devolve resultados sem sentido',
        explicacao:
          'Correta. Cada modelo tem o seu espaço. É preciso reindexar tudo; guardar o nome e a versão do modelo com cada vetor permite notar a mistura.',
      },
      {
        texto: 'O banco recusa as consultas, porque o modelo é outro',
        explicacao: 'O banco só vê números. Ele recusaria uma dimensão diferente, mas ela é a mesma.',
      },
      {
        texto: 'Nada muda, desde que os dois lados estejam normalizados',
        explicacao: 'Normalizar iguala os comprimentos, não o significado das direções.',
      },
    ],
    correta: 1,
  },
  {
    id: 'emb-q6',
    enunciado: html`
      <p>
        Por que o cosseno TF-IDF entre "segunda via fatura" e "emitir copia boleto" é zero?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cada palavra tem a sua dimensão, e as frases não têm nenhuma palavra em comum',
        explicacao:
          'Correta. Em toda dimensão, pelo menos uma das frases tem zero. O produto escalar é uma soma de zeros.',
      },
      {
        texto: 'As palavras são tão comuns que o idf as anula',
        explicacao: 'O idf só muda o peso de cada palavra. Com qualquer peso, o cosseno seria zero.',
      },
      {
        texto: 'Os vetores não foram normalizados',
        explicacao: 'O cosseno já ignora a norma, e zero dividido por qualquer norma continua zero.',
      },
      {
        texto: 'As palavras estão em ordens diferentes',
        explicacao: 'O TF-IDF de palavras nem vê a ordem: só conta quantas vezes cada uma aparece.',
      },
    ],
    correta: 0,
  },
  {
    id: 'emb-q7',
    enunciado: html`
      <p>
        Qual é o jeito mais confiável de escolher o modelo de embedding para a busca da sua empresa?
      </p>
    `,
    alternativas: [
      {
        texto: 'Pegar o primeiro colocado na média geral de um ranking público',
        explicacao:
          'A média mistura tarefas e idiomas que podem não ser os seus. Ela serve para a primeira triagem.',
      },
      {
        texto: 'Pegar o de maior dimensão, que guarda mais informação',
        explicacao: 'Mais dimensões custam memória e não garantem acerto. No projeto, 8 e 64 empataram.',
      },
      {
        texto: 'Medir o recall@k de dois ou três candidatos em perguntas reais suas',
        explicacao:
          'Correta. O ranking público dá os candidatos. Quem decide é o recall@k nos seus dados, como ensina a lição de avaliação de RAG.',
      },
      {
        texto: 'Pegar o que dá os cossenos mais altos entre perguntas e respostas certas',
        explicacao: 'Ele pode dar cossenos altos também às erradas. O que importa é a certa vir na frente.',
      },
    ],
    correta: 2,
  },
  {
    id: 'emb-q8',
    enunciado: html`
      <p>
        A consulta é q = (3, 4), e os documentos são A = (6, 8) e B = (4, 3). Sem normalizar, quem fica em primeiro?
      </p>
    `,
    alternativas: [
      {
        texto: 'B pelo cosseno e A pela distância',
        explicacao:
          'A tem a mesma direção de q, e nenhum cosseno passa de 1. Na distância, ganha a menor, a de B.',
      },
      {
        texto: 'A pelas duas medidas',
        explicacao: 'Seria assim depois de normalizar. Sem isso, A fica a 5,00 de q, e B, a 1,41.',
      },
      {
        texto: 'B pelas duas medidas',
        explicacao: 'A ponta de B está mais perto, mas B desvia 16° de q, e A não desvia nada.',
      },
      {
        texto: 'A pelo cosseno e B pela distância',
        explicacao:
          'Correta. Os cossenos são 1,00 para A e 0,96 para B. As distâncias são 5,00 e 1,41, e ganha a menor.',
      },
    ],
    correta: 3,
  },
  {
    id: 'emb-q9',
    enunciado: html`
      <p>
        No corpus do projeto, "boleto" e "fatura" nunca aparecem na mesma frase. Como os vetores delas acabam quase
        iguais?
      </p>
    `,
    alternativas: [
      {
        texto: 'O PPMI entre as duas é muito alto',
        explicacao: 'Sem coocorrência, o PPMI do par é 0. A semelhança está no resto das linhas.',
      },
      {
        texto: 'As duas aparecem com as mesmas palavras, e as suas linhas de PPMI se parecem',
        explicacao:
          'Correta. Ambas andam com "emitir", "via" e "segunda". A SVD resume linhas parecidas em vetores parecidos.',
      },
      {
        texto: 'As duas são igualmente frequentes e têm o mesmo idf',
        explicacao:
          '"Multa" tem quase a mesma frequência e fica longe. O idf diz quanto a palavra pesa, não o que significa.',
      },
      {
        texto: 'O tema de cada frase é dado à SVD como rótulo',
        explicacao: 'Os temas só servem para avaliar a busca. Os vetores saem apenas das contagens.',
      },
    ],
    correta: 1,
  },
  {
    id: 'emb-q10',
    enunciado: html`
      <p>
        No projeto, sem normalizar, o primeiro resultado muda em 44% das consultas com o produto escalar e em 62% com
        a distância euclidiana. Como fazer as duas concordarem com o cosseno?
      </p>
    `,
    alternativas: [
      {
        texto: 'Dividir cada vetor pela sua própria norma',
        explicacao:
          'Correta. Com norma 1, só a direção conta. No projeto, as três medidas concordaram em 100% das consultas.',
      },
      {
        texto: 'Dividir todos os vetores pela maior norma do índice',
        explicacao:
          'Um fator igual para todos não muda ranking nenhum: os compridos continuam mais compridos.',
      },
      {
        texto: 'Aumentar o número de dimensões',
        explicacao: 'As normas continuariam diferentes de um vetor para outro, e a discordância vem delas.',
      },
      {
        texto: 'Usar a distância ao quadrado, sem a raiz',
        explicacao: 'Poupa uma conta, mas dá a mesma ordem que a distância.',
      },
    ],
    correta: 0,
  },
  {
    id: 'emb-q11',
    enunciado: html`
      <p>
        Um milhão de vetores de 1.536 dimensões ocupa 6,1 GB em float32. O que esperar ao passá-los para int8?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 0,19 GB, com pouca ou nenhuma perda',
        explicacao: 'Esse é o tamanho do binário, de 1 bit por número. O int8 usa 8.',
      },
      {
        texto: 'Cerca de 1,5 GB, com o recall reduzido a um quarto',
        explicacao:
          'O recall não cai na proporção da memória. Os 255 níveis quase não mudam a direção dos vetores.',
      },
      {
        texto: 'Os mesmos 6,1 GB, porque a dimensão não muda',
        explicacao: 'A quantidade de números é a mesma, mas cada um ocupa um quarto do espaço.',
      },
      {
        texto: 'Cerca de 1,5 GB, com pouca ou nenhuma perda',
        explicacao:
          'Correta. Cada número passa de 4 bytes para 1. No projeto, o recall@1 ficou nos mesmos 94,5%; confira nos seus dados.',
      },
    ],
    correta: 3,
  },
  {
    id: 'emb-q12',
    enunciado: html`
      <p>
        No projeto, o cosseno médio entre perguntas de temas diferentes é 0,26. O que se conclui?
      </p>
    `,
    alternativas: [
      {
        texto: 'Em 26% das consultas, a busca devolve o tema errado',
        explicacao: 'Cosseno não é taxa de erro. Com esses mesmos vetores, a busca erra 5,5% das consultas.',
      },
      {
        texto: 'Os vetores não foram normalizados; se fossem, a média cairia para zero',
        explicacao:
          'Eles foram, e normalizar não muda o cosseno. O que baixou a média, para 0,11, foi subtrair o vetor médio.',
      },
      {
        texto: 'Cosseno positivo não prova semelhança, e o limiar precisa ser calibrado',
        explicacao:
          'Correta. Os vetores ocupam um cone, e o valor de "sem relação" muda com o modelo. Ache o limiar com pares rotulados.',
      },
      {
        texto: 'Em qualquer modelo, um cosseno acima de 0,26 indica o mesmo assunto',
        explicacao:
          'O 0,26 é destes vetores, e é só uma média: muitos pares de temas diferentes passam dele.',
      },
    ],
    correta: 2,
  },
  {
    id: 'emb-q13',
    enunciado: html`
      <p>
        "Aceita cartao" e "nao aceita cartao" têm cosseno 0,996 no projeto. Numa busca em que essa diferença decide a
        resposta, o que ajuda a evitar o resultado errado?
      </p>
    `,
    alternativas: [
      {
        texto: 'Subir o limiar de similaridade para 0,99',
        explicacao:
          'A frase oposta ainda passaria, e paráfrases boas, como a de cosseno 0,92, ficariam de fora.',
      },
      {
        texto: 'Reordenar os primeiros resultados com um modelo que lê pergunta e documento juntos',
        explicacao:
          'Correta. Um re-ranker vê a que o "não" se refere, em vez de comparar dois resumos prontos. Regras explícitas também servem.',
      },
      {
        texto: 'Trocar os vetores densos pelo TF-IDF',
        explicacao: 'No TF-IDF, as duas ainda têm cosseno 0,897, e a busca perde os sinônimos.',
      },
      {
        texto: 'Remover palavras comuns, como "nao", antes de calcular os vetores',
        explicacao: 'As duas frases ficariam idênticas: some a única palavra que as distingue.',
      },
    ],
    correta: 1,
  },
];
