/*
 * Holds the lesson's multiple-choice quiz as static data, with no logic of its own. Each question
 * carries its statement as HTML, four options with an explanation apiece, and the position of the
 * right option. Explanations are written for the wrong options as well, so whichever one the
 * reader picks has its own answer. Several questions quote results of the guided project as
 * literal text, and these do not follow the measurements automatically.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based index into `alternativas`: in bv-q1 the value 1 means the second
 * option. The explanation of that option starts with "Correta.", so reordering options means
 * updating the index and keeping the two in agreement. Ids are unique, from bv-q1 to bv-q13. The
 * arithmetic must hold when edited: in bv-q12, 10,000,000 × 768 × 4 bytes = 30.72 GB, and the
 * graph adds 10,000,000 × 2 × 16 × 4 = 1.28 GB. Questions bv-q9, bv-q10, bv-q11 and bv-q13 cite
 * project results, so new measurements there require new text here.
 */
export const questoes: Questao[] = [
  {
    id: 'bv-q1',
    enunciado: html`<p>Qual é a diferença entre a busca exata e a busca aproximada de vizinhos?</p>`,
    alternativas: [
      {
        texto: 'A exata procura as mesmas palavras; a aproximada procura sinônimos',
        explicacao:
          'Isso separa a busca por palavras da busca por embeddings. Aqui as duas comparam vetores.',
      },
      {
        texto: 'A exata compara com todos os vetores; a aproximada, só com uma parte',
        explicacao:
          'Correta. O índice aponta onde olhar. A busca fica muito mais barata e pode perder algum vizinho.',
      },
      {
        texto: 'A exata usa a distância euclidiana; a aproximada usa o cosseno',
        explicacao:
          'As duas funcionam com qualquer dessas medidas. O que muda é quantos vetores são examinados.',
      },
      {
        texto: 'As duas devolvem sempre os mesmos vizinhos, mas a aproximada gasta menos memória',
        explicacao:
          'A aproximada pode perder vizinhos. E um índice como o HNSW gasta mais memória, por causa das ligações.',
      },
    ],
    correta: 1,
  },
  {
    id: 'bv-q2',
    enunciado: html`<p>Num índice IVF, você aumenta o nprobe de 2 para 20. O que se espera?</p>`,
    alternativas: [
      {
        texto: 'O recall sobe e a busca fica mais rápida',
        explicacao: 'O recall tende a subir, mas há mais vetores para comparar, e isso leva tempo.',
      },
      {
        texto: 'O índice é refeito, agora com 20 listas no lugar de 2',
        explicacao:
          'O número de listas é decidido na construção. O nprobe só diz quantas delas cada consulta visita.',
      },
      {
        texto: 'A busca passa a devolver 20 resultados',
        explicacao: 'O número de resultados é o k. O nprobe muda onde eles são procurados.',
      },
      {
        texto: 'O recall sobe e a busca fica mais lenta',
        explicacao:
          'Correta. Com mais listas visitadas, menos vizinhos ficam de fora, e há mais vetores para comparar.',
      },
    ],
    correta: 3,
  },
  {
    id: 'bv-q3',
    enunciado: html`<p>Como anda uma busca num índice HNSW?</p>`,
    alternativas: [
      {
        texto: 'Entra pela camada de poucos nós, dá saltos longos e desce refinando',
        explicacao:
          'Correta. É como ir da rodovia para a avenida e depois para a rua. Só a última camada tem todos os pontos.',
      },
      {
        texto: 'Compara a consulta com os centroides e visita os grupos mais próximos',
        explicacao: 'Esse é o IVF. O HNSW não tem centroides: ele anda pelas ligações de um grafo.',
      },
      {
        texto: 'Percorre toda a camada de baixo e sobe com os melhores',
        explicacao:
          'Percorrer todos os pontos seria a busca exata. O caminho vai de cima para baixo e toca poucos nós.',
      },
      {
        texto: 'Calcula um código de bits e olha os vetores de mesmo código',
        explicacao: 'Esse é o LSH, em que os bits vêm de hiperplanos sorteados.',
      },
    ],
    correta: 0,
  },
  {
    id: 'bv-q4',
    enunciado: html`
      <p>
        Quanto ocupa um milhão de vetores de 1.024 dimensões em float32, e quanto ocupa com quantização binária?
      </p>
    `,
    alternativas: [
      {
        texto: '4,1 GB e 1,0 GB',
        explicacao: '1,0 GB é o int8, com um byte por número. A binária usa um bit, oito vezes menos.',
      },
      {
        texto: '1,0 GB e 0,13 GB',
        explicacao: 'A binária está certa, mas cada float32 ocupa 4 bytes, e não 1.',
      },
      {
        texto: '4,1 GB e 0,13 GB',
        explicacao: 'Correta. São 4.096 bytes por vetor em float32 e 1.024 ÷ 8 = 128 bytes na binária.',
      },
      {
        texto: '32,8 GB e 1,0 GB',
        explicacao: 'Essa conta trata bits como bytes. Os 32 bits de um float32 são 4 bytes.',
      },
    ],
    correta: 2,
  },
  {
    id: 'bv-q5',
    enunciado: html`
      <p>
        O índice devolve 40 candidatos, e só depois entra o filtro do cliente, dono de 5% dos vetores,
        misturados aos demais. O usuário pediu 10 resultados. Quantos ele recebe, em média?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 2',
        explicacao: 'Correta. São 40 × 0,05 = 2. Os outros trechos do cliente nem chegaram a ser candidatos.',
      },
      {
        texto: 'Os 10 que pediu',
        explicacao: 'O pós-filtro só descarta. Ele não volta ao índice para completar a lista.',
      },
      {
        texto: 'Cerca de 0,5',
        explicacao: 'Seria 10 × 0,05. Mas o filtro age sobre os 40 candidatos, e não sobre os 10 pedidos.',
      },
      {
        texto: 'Cerca de 38',
        explicacao: 'Esses são os descartados: os 95% que pertencem a outros clientes.',
      },
    ],
    correta: 0,
  },
  {
    id: 'bv-q6',
    enunciado: html`
      <p>
        Um assistente atende várias empresas com um só banco vetorial. De onde deve vir o id do cliente que
        filtra a busca?
      </p>
    `,
    alternativas: [
      {
        texto: 'Do texto da pergunta, de onde o modelo extrai o nome da empresa',
        explicacao: 'Bastaria escrever o nome de outra empresa para ler os documentos dela.',
      },
      {
        texto: 'De um campo oculto do formulário, enviado pelo navegador',
        explicacao: 'O usuário pode alterar tudo o que o navegador envia, inclusive um campo oculto.',
      },
      {
        texto: 'Da sessão autenticada do usuário, no servidor',
        explicacao: 'Correta. É um valor que o usuário não escolhe. O servidor o põe em todas as buscas.',
      },
      {
        texto: 'De lugar nenhum: o prompt manda ignorar os trechos alheios',
        explicacao:
          'O prompt não é barreira de segurança. Um trecho que chegou ao modelo pode sair na resposta.',
      },
    ],
    correta: 2,
  },
  {
    id: 'bv-q7',
    enunciado: html`
      <p>
        Uma equipe já mantém os seus dados no PostgreSQL e vai indexar 200 mil trechos. Qual é o ponto de
        partida mais sensato?
      </p>
    `,
    alternativas: [
      {
        texto: 'Montar um cluster de um banco vetorial dedicado',
        explicacao:
          'É mais um sistema para operar e sincronizar, para um volume que o PostgreSQL atende bem.',
      },
      {
        texto: 'Usar o pgvector com HNSW e medir o recall e a latência',
        explicacao:
          'Correta. Transações, backups e permissões já existem. Outro sistema só se justifica se as medidas pedirem.',
      },
      {
        texto: 'Guardar só os vetores binários, para caber na memória',
        explicacao:
          'Com 1.024 dimensões, 200 mil vetores ocupam 0,8 GB em float32. Seria perder recall sem necessidade.',
      },
      {
        texto: 'Usar o Faiss, que já cuida das permissões e dos backups',
        explicacao: 'O Faiss é uma biblioteca de índices. Permissões e backups ficariam por conta da equipe.',
      },
    ],
    correta: 1,
  },
  {
    id: 'bv-q8',
    enunciado: html`<p>Como descobrir se o seu índice aproximado está perdendo vizinhos?</p>`,
    alternativas: [
      {
        texto: 'Conferir se todas as consultas devolvem k resultados',
        explicacao: 'O índice pode devolver k resultados sem que sejam os k mais próximos.',
      },
      {
        texto: 'Ver se a similaridade dos resultados é alta',
        explicacao: 'Um resultado de similaridade alta não prova que não havia outro ainda mais próximo.',
      },
      {
        texto: 'Procurar avisos de vizinhos perdidos no log do banco',
        explicacao: 'O índice não sabe o que deixou de visitar. A perda não gera aviso.',
      },
      {
        texto: 'Comparar com a busca exata numa amostra de consultas',
        explicacao:
          'Correta. A fração dos vizinhos exatos que o índice achou é o recall@k. Meça com os filtros de verdade.',
      },
    ],
    correta: 3,
  },
  {
    id: 'bv-q9',
    enunciado: html`
      <p>
        No projeto, o IVF com nprobe = 1 achou 82,0% dos vizinhos comparando 1,6% dos vetores. Onde estavam os
        que faltaram?
      </p>
    `,
    alternativas: [
      {
        texto: 'Na lista visitada, mas longe demais do centroide dela',
        explicacao: 'A lista visitada é comparada por inteiro. Um vizinho que esteja nela é sempre achado.',
      },
      {
        texto: 'Em outras listas, do outro lado de uma fronteira',
        explicacao:
          'Correta. Estavam perto da consulta, mas pertenciam a outro centroide. Aumentar o nprobe os traz de volta.',
      },
      {
        texto: 'Fora do índice, descartados pelo k-means como ruído',
        explicacao: 'O k-means não descarta nada: cada vetor está em exatamente uma lista.',
      },
      {
        texto: 'Na lista visitada, com o escore errado por arredondamento',
        explicacao: 'Esse IVF usa os vetores completos. Erro de arredondamento é a perda da quantização.',
      },
    ],
    correta: 1,
  },
  {
    id: 'bv-q10',
    enunciado: html`
      <p>
        No projeto, a busca em int8 teve recall de 97,8%. Reordenando os 50 melhores em float32, chegou a 100%.
        Por que funciona?
      </p>
    `,
    alternativas: [
      {
        texto: 'Converter o int8 para float32 devolve as casas decimais perdidas',
        explicacao:
          'O que foi arredondado não volta. A reordenação usa os vetores originais, guardados à parte.',
      },
      {
        texto: 'A reordenação compara a consulta de novo com a base inteira',
        explicacao:
          'Ela só olha os 50 candidatos. Por isso é barata, e por isso não recupera quem ficou de fora.',
      },
      {
        texto: 'O int8 erra a ordem por pouco, e os vizinhos continuam entre os 50',
        explicacao:
          'Correta. A busca comprimida só precisa pôr os vizinhos entre os candidatos. Os vetores completos acertam a ordem.',
      },
      {
        texto: 'O recall passa a ser medido nos 50 resultados, o que é mais fácil de acertar',
        explicacao:
          'Continua sendo o recall@10: depois de reordenar os 50, só os 10 primeiros são devolvidos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'bv-q11',
    enunciado: html`
      <p>
        Um cliente tem 3,9% dos trechos. Com o filtro aplicado aos 10 melhores do índice, ele recebe em média
        0,31 resultado. O que resolve?
      </p>
    `,
    alternativas: [
      {
        texto: 'Filtrar antes da busca ou durante ela',
        explicacao:
          'Correta. Assim os trechos alheios não ocupam as vagas. No projeto, o pré-filtro devolveu sempre 10.',
      },
      {
        texto: 'Aumentar o nprobe e continuar filtrando os 10 melhores',
        explicacao:
          'Mesmo com a busca exata, os 10 melhores da base inteira seriam quase todos de outros clientes.',
      },
      {
        texto: 'Buscar 20 candidatos no lugar de 10',
        explicacao: 'Sobraria menos de 1, em média. No projeto, nem 200 candidatos garantiram os 10.',
      },
      {
        texto: 'Tirar o filtro quando vierem poucos resultados',
        explicacao: 'A lista ficaria cheia de documentos de outros clientes. Isso é um vazamento de dados.',
      },
    ],
    correta: 0,
  },
  {
    id: 'bv-q12',
    enunciado: html`
      <p>
        Quanto ocupam 10 milhões de vetores de 768 dimensões em float32, sem contar o índice?
      </p>
    `,
    alternativas: [
      {
        texto: '7,68 GB',
        explicacao: 'Esse é o tamanho em int8, com 1 byte por número. O float32 usa 4.',
      },
      {
        texto: '3,07 GB',
        explicacao: 'Esse é o tamanho de um milhão de vetores. São dez milhões.',
      },
      {
        texto: '245,76 GB',
        explicacao: 'Essa conta usa 32 bytes por número. São 32 bits, ou 4 bytes.',
      },
      {
        texto: '30,72 GB',
        explicacao:
          'Correta. São 10.000.000 × 768 × 4 bytes. Um grafo HNSW com M = 16 somaria cerca de 1,28 GB.',
      },
    ],
    correta: 3,
  },
  {
    id: 'bv-q13',
    enunciado: html`
      <p>
        No projeto, o LSH achou 51% dos vizinhos comparando 7% dos vetores, e o IVF, 90% comparando 6%. O que
        isso mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que o LSH nunca passa de cerca de metade dos vizinhos, com qualquer configuração',
        explicacao: 'Com mais tabelas, o recall continua subindo. O custo também.',
      },
      {
        texto: 'Que o IVF chega a 90% com esse custo em qualquer base',
        explicacao:
          'O resultado depende dos dados. Em vetores que quase não formam grupos, o recall do IVF cai muito.',
      },
      {
        texto: 'Que, nesses dados, grupos aprendidos rendem mais que cortes sorteados',
        explicacao:
          'Correta. O k-means põe as fronteiras entre as nuvens de vetores. Os hiperplanos do LSH cortam em qualquer lugar.',
      },
      {
        texto: 'Que faltou treinar os hiperplanos do LSH por mais rodadas',
        explicacao: 'O LSH não tem treino: os hiperplanos são sorteados sem olhar os dados.',
      },
    ],
    correta: 2,
  },
];
