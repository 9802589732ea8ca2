/*
 * Builds the theory page of the lesson as one HTML string. Results of the guided project come from
 * `medidas`, and those of repeated simulations from `simulado`; they are formatted and inserted
 * into the prose, beside the four figures, the tables and a Python sample. The text is rebuilt on
 * every call and nothing is cached or changed. Much of the prose interprets the inserted numbers,
 * so a new measurement can update a figure while the sentence around it still describes the old
 * one.
 */
import { formatar } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/bancos-vetoriais';
import { simulado } from './dados';
import { figuraCamadas, figuraFronteira, figuraMemoria, figuraRecallECusto } from './figuras';

/** Um valor que já está em porcentagem. */
const pct = (valor: number) => `${formatar(valor, valor === 100 ? 0 : 1)}%`;

/**
 * Takes no arguments; everything variable comes from the imported measurements. Percentages go
 * through `pct`, which expects a value already in percent and keeps one decimal, except that
 * exactly 100 drops it: 97.8 gives "97,8%" and 100 gives "100%", not "100,0%". A value such as
 * 99.96 is not equal to 100 and still takes the one-decimal path. Sizes and averages use
 * `formatar` directly, since they carry their own unit or none.
 */
export function teoria(): string {
  // Each group has its own kind of key: `ivf` is indexed by nprobe (1, 5, 10), `lsh` by a
  // "tables×bits" name such as '16×8', whose × is the multiplication sign and not the letter x.
  // `int8` and `binario` each hold recall alone and after reordering. `devolvidos` counts results,
  // not percentages, and `gb` is in gigabytes, so neither goes through `pct`.
  const { listas, ivf, lsh, int8, binario, devolvidos, gb } = medidas;

  // Some numbers are typed in and need checking by hand: the table's 5,12 MB is 20,000 × 64 × 4
  // bytes, int8 is a quarter of it and binary a thirty-second. "Passou dos 90%" and "96%" likewise
  // assume the current IVF results. In the Python sample, the connection is in autocommit, so the
  // explicit transaction is what keeps `SET LOCAL` in force until the SELECT. `<=>` must match the
  // index's `vector_cosine_ops`, and the ORDER BY uses that distance itself, because sorting by
  // the derived similarity would not use the index.
  return html`
    <h2>O que é</h2>
    <p>
      Num <a href="#/ia-generativa/rag-fundamentos/teoria">RAG</a>, cada trecho de documento vira um vetor, o seu embedding.
      A pergunta também. Buscar é achar os vetores mais
      próximos do dela. Com mil trechos, uma linha de numpy resolve. E com dez milhões, de cinquenta empresas, mudando todo
      dia?
    </p>
    <p>
      Um <strong>banco vetorial</strong> guarda os vetores junto com os seus <strong>metadados</strong>, como fonte, data,
      cliente e permissão, e responde a uma pergunta: quais são os k vetores mais próximos deste? Além de buscar, ele faz o
      que se espera de um banco: insere, apaga, grava em disco, filtra e mantém réplicas. Há dois jeitos de buscar:
    </p>
    <ul>
      <li>
        <strong>Busca exata</strong> (<em>flat</em>, ou força bruta): compara a consulta com todos os vetores e nunca perde
        um vizinho. Com n vetores de d dimensões, são n × d multiplicações por consulta. É instantânea com milhares de
        vetores e cara com dezenas de milhões e muitas consultas por segundo.
      </li>
      <li>
        <strong>Busca aproximada</strong> (ANN, de <em>approximate nearest neighbors</em>): uma estrutura montada de antemão,
        o <strong>índice</strong>, aponta onde vale a pena olhar. Só uma fração dos vetores é comparada. Leva muito menos
        tempo e, de vez em quando, perde um vizinho.
      </li>
    </ul>
    <p>
      A perda se mede pelo <strong>recall@k</strong>: dos k vizinhos que a busca exata acharia, quantos o índice achou? Se
      achou 9 dos 10, o recall@10 é de 90%. Isso avalia só o índice. Se os vizinhos respondem à pergunta é outra questão, que
      depende do embedding e dos trechos.
      Ela tem o seu próprio recall@k, contado sobre os trechos relevantes, em
      <a href="#/ia-generativa/avaliacao-rag/teoria">Avaliação de RAG</a>.
    </p>
    <p>
      Bibliotecas de busca por similaridade, como o Faiss, constroem índices, mas não são bancos: persistência, metadados e
      escritas simultâneas ficam por sua conta. Muitos bancos usam as ideias delas por dentro.
    </p>

    <h2>Intuição</h2>
    <h3>IVF: procurar só nos bairros próximos</h3>
    <p>
      Para achar a padaria mais próxima, você não mede a distância até todas as padarias da cidade. Olha as do seu bairro. O
      <strong>IVF</strong> (<em>inverted file</em>, arquivo invertido) faz isso. Antes de qualquer busca, o algoritmo
      <a href="#/ml/k-means/teoria">k-means</a>
      junta os vetores próximos em L grupos, as <strong>listas</strong>. Cada uma tem o seu centro, o
      <strong>centroide</strong>, que é a média dos seus vetores. A consulta
      é comparada com os L centroides e visita só as listas mais próximas. Quantas, quem diz é o parâmetro
      <strong>nprobe</strong>.
    </p>
    <p>
      O risco é o de quem mora na divisa: a padaria mais próxima pode ser a do bairro vizinho. Um vizinho verdadeiro numa
      lista não visitada está perdido. No laboratório, deixe nprobe = 1 e clique perto da fronteira entre dois grupos.
    </p>
    ${figuraFronteira()}

    <h3>HNSW: rodovias, avenidas e ruas</h3>
    <p>
      Para chegar a um endereço em outra cidade, você pega a rodovia, depois uma avenida e só no fim as ruas. O
      <strong>HNSW</strong> (<em>hierarchical navigable small world</em>) organiza os vetores assim, num grafo em camadas:
      cada vetor é um nó, ligado a alguns outros. A camada de cima tem poucos nós, com ligações longas. A busca entra por ela
      e vai passando para o nó ligado que estiver mais perto da consulta. Quando nenhum melhora, desce uma camada e continua.
      A última tem todos os pontos.
    </p>
    ${figuraCamadas()}
    <p>
      São três parâmetros. <strong>M</strong> é o número de ligações por nó. <strong>ef_construction</strong> é o cuidado na
      construção: quantos candidatos se examinam para escolher essas ligações. <strong>ef_search</strong> é quantos
      candidatos a busca acompanha ao mesmo tempo, para não ficar presa num beco. O HNSW é hoje o índice mais comum, porque é
      rápido e tem recall alto. Em troca, as ligações ocupam memória.
    </p>

    <h3>Quantização: menos bits por número</h3>
    <p>
      Para saber quem está perto, 0,12 serve quase tão bem quanto 0,1234567. <strong>Quantizar</strong> é guardar cada número
      com menos bits. O formato usual, float32, gasta 4 bytes. O <strong>int8</strong> gasta 1: estica os valores até a faixa
      de −127 a 127 e arredonda. Se o maior, sem o sinal, é 0,5, todos são multiplicados por 254, e 0,1234567 vira 31.
    </p>
    <p>
      A quantização <strong>binária</strong> guarda só o sinal, 1 bit por dimensão. A
      <strong>quantização por produto</strong> comprime blocos inteiros de dimensões. A memória cai, a conta fica mais rápida
      e alguma precisão se perde. O remédio é buscar candidatos a mais e <strong>reordená-los</strong> com os vetores
      completos.
    </p>
    <p class="destaque">
      🎛️ Todo índice aproximado tem um botão que troca recall por latência, o tempo de resposta: nprobe no IVF, ef_search no
      HNSW. Quanto mais alto, mais recall e mais tempo. Para regulá-lo, separe uma amostra de consultas e meça o recall@k
      contra a busca exata.
    </p>

    <h3>Filtros de metadados</h3>
    <p>
      Quase nenhuma busca vale para a base inteira. Você quer só os documentos de um cliente, ou só os deste ano. O filtro
      pode entrar em três momentos:
    </p>
    <ul>
      <li>
        <strong>Pós-filtro:</strong> busca os N mais próximos e descarta os que não passam. É rápido, mas podem sobrar menos
        de k. A documentação do pgvector, a extensão de vetores do PostgreSQL, avisa: com o ef_search padrão de 40 e um filtro
        que aceita 10% das linhas, sobram cerca de 4 resultados.
      </li>
      <li>
        <strong>Pré-filtro:</strong> separa os que passam e busca só entre eles. O resultado é exato, mas o índice, montado
        para a base toda, não ajuda. Se muitos passam, fica lento.
      </li>
      <li>
        <strong>Filtro durante a busca:</strong> o índice pula quem não passa e continua procurando. É o que fazem o Qdrant,
        com índices sobre os metadados (que ele chama de <em>payload</em>), e o pgvector, com as varreduras iterativas da
        versão 0.8 em diante. Onde existe, junta o melhor dos outros dois.
      </li>
    </ul>

    <h3>Vários clientes no mesmo banco</h3>
    <p>
      Quando várias empresas dividem o banco (<em>multi-tenancy</em>), o filtro vira questão de segurança. Todo vetor leva um
      campo com o cliente, esse campo é indexado, e o filtro entra em todas as buscas. O valor vem da sessão autenticada,
      nunca do texto da pergunta. Para poucos clientes grandes, ou quando se exige isolamento forte, dê a cada um a sua
      partição, tabela ou coleção.
    </p>
    <p>
      Escrever no prompt "use só os documentos deste cliente" não protege nada. Se um trecho alheio chegou ao modelo, ele
      pode sair na resposta.
    </p>

    <h2>Os índices, implementados e medidos</h2>
    <p>
      No projeto guiado, você constrói o IVF, o LSH e duas quantizações do zero, em numpy. Os dados são simulados: 20.000
      vetores de 64 dimensões e comprimento 1, espalhados em torno de 150 assuntos. A régua é a busca exata, com os 10
      vizinhos verdadeiros de cada uma de 200 consultas.
    </p>
    ${figuraRecallECusto()}

    <h3>IVF</h3>
    <p>
      O k-means fez 100 listas desiguais, de ${listas.menor} a ${listas.maior} vetores. Visitando uma só, a busca achou
      ${pct(ivf[1].recall)} dos vizinhos e comparou ${pct(ivf[1].custo)} dos vetores. Com 5 listas, parou em
      ${pct(ivf[5].recall)}. Com 10, passou dos 90%: achou ${pct(ivf[10].recall)} comparando ${pct(ivf[10].custo)}, o que dá
      ${formatar(medidas.economiaCom10, 1)} vezes menos comparações que a busca exata. Para chegar a 96%, foram 20 listas.
    </p>
    <p>
      Cada ponto de recall custa mais que o anterior. Os vizinhos que faltam estão além das fronteiras, espalhados por muitas
      listas, e cada lista nova traz menos deles.
    </p>
    <p>
      Não leve esses valores para outra base. Só de sortear os dados de novo, vinte vezes, o recall com uma lista variou de
      ${pct(simulado.faixaDoIvfCom1.de)} a ${pct(simulado.faixaDoIvfCom1.ate)}: o sorteio do projeto calhou de ser o melhor.
      Com 5 listas, foi de ${pct(simulado.faixaDoIvfCom5.de)} a ${pct(simulado.faixaDoIvfCom5.ate)}. E, com vetores que quase
      não formam grupos, 10 listas acharam apenas ${pct(simulado.ivfCom10SemGrupos)}. O IVF vive da estrutura dos dados.
    </p>

    <h3>LSH</h3>
    <p>
      O <strong>LSH</strong> (<em>locality-sensitive hashing</em>) não aprende os grupos: sorteia. Um hiperplano ao acaso
      corta o espaço em dois, e cada vetor ganha um bit que diz de que lado caiu. Dez hiperplanos dão um código de 10 bits, e
      os candidatos são os vetores com o mesmo código da consulta. Um só bit diferente já separa dois vizinhos. Por isso se
      usam várias <strong>tabelas</strong>, cada uma com os seus hiperplanos, e basta coincidir em uma.
    </p>
    <p>
      Uma tabela de 10 bits achou ${pct(lsh['1×10'].recall)} dos vizinhos. Dezesseis tabelas de 8 bits acharam
      ${pct(lsh['16×8'].recall)}, comparando ${pct(lsh['16×8'].custo)} dos vetores. O IVF achou ${pct(ivf[5].recall)}
      comparando menos, ${pct(ivf[5].custo)}. Não foi sorte: nos vinte sorteios, esse LSH ficou entre
      ${pct(simulado.faixaDoLsh.de)} e ${pct(simulado.faixaDoLsh.ate)}. Ele tem garantias teóricas e dispensa treino, mas,
      nos bancos vetoriais, perdeu o lugar para o IVF e o HNSW, que se moldam aos dados.
    </p>

    <h3>Quantização com reordenação</h3>
    ${tabela(
      ['Formato', 'Memória', 'Recall', 'Após reordenar'],
      [
        ['float32', '5,12 MB', '100%', 'é a régua'],
        ['int8', '1,28 MB', pct(int8.sozinho), `${pct(int8.reordenado)} (os 50 melhores)`],
        ['binária', '0,16 MB', pct(binario.sozinho), `${pct(binario.reordenado)} (os 100 melhores)`],
      ],
    )}
    <p>
      A receita tem dois tempos. Uma busca rápida, nos vetores comprimidos, traz mais candidatos que o necessário. Depois só
      eles são comparados com os vetores completos, que podem ficar em disco. O int8 errava a ordem por pouco: os 10 vizinhos
      estavam sempre entre os seus 50 primeiros.
    </p>
    <p>
      A reordenação não recupera quem ficou fora dos candidatos. Foi o problema do binário, porque 64 bits dizem pouco sobre
      um vetor. Mais dimensões ajudam se poucos vetores disputam os 100 lugares. Com 768 dimensões e uns 130 vetores por
      assunto, o mesmo gerador deu ${simulado.binarioCom768.assuntosPequenos}% depois de reordenar. Com uns 1.300 por assunto,
      deu só ${simulado.binarioCom768.assuntosGrandes}%.
    </p>
    <p>
      A quantização por produto vai por outro caminho. Corta o vetor em blocos, roda um k-means em cada bloco e guarda só o
      número do centroide mais próximo. Com 256 centroides, esse número cabe num byte. Um vetor de 768 dimensões, em 96 blocos
      de 8, passa de 3.072 bytes para 96.
    </p>

    <h3>Filtros: pré e pós</h3>
    <p>
      O cliente 7 é dono de ${pct(medidas.fatiaDoCliente)} dos trechos e pede 10 resultados. Filtrando os 10 melhores do IVF,
      sobraram em média ${formatar(devolvidos.posFiltro)}: na maioria das consultas, nenhum. Filtrando os 200 melhores,
      sobraram ${formatar(devolvidos.comFolga)}. O pré-filtro, uma busca exata só nos trechos dele, devolveu sempre
      ${devolvidos.preFiltro}.
    </p>
    <p>
      Quanto mais seletivo o filtro, isto é, quanto menos vetores passam, pior o pós-filtro. E ele falha calado: não há erro,
      só uma lista curta. É por isso que os bancos atuais filtram durante a busca, com índices de metadados e partições por
      cliente.
    </p>

    <h3>A conta de um índice de verdade</h3>
    <p>
      Dez milhões de trechos de 768 dimensões ocupam ${formatar(gb.float32)} GB em float32, ${formatar(gb.int8)} GB em int8 e
      ${formatar(gb.binario)} GB em binário. O índice vem por cima. Um HNSW com M = 16 guarda, na camada de baixo, cerca de
      2 × 16 ids de 4 bytes por vetor: ${formatar(gb.grafo)} GB. As listas de um IVF, com um id de 8 bytes por vetor, somam
      ${formatar(gb.ids)} GB.
    </p>
    <p>
      O int8 com HNSW cabe em ${formatar(gb.int8 + gb.grafo, 0)} GB, contra ${formatar(gb.float32 + gb.grafo, 0)} GB do
      float32. Reordenando com os originais em disco, o recall dos dois é praticamente o mesmo. A perda do próprio grafo, que
      o projeto não mede, existe em ambos.
    </p>

    <h3>Qual índice, por perguntas</h3>
    ${tabela(
      ['Pergunta', 'Resposta comum'],
      [
        ['São menos de uns 100 mil vetores?', 'Busca exata. Um índice raramente compensa.'],
        ['Precisa de recall alto e latência baixa, e tudo cabe na memória?', 'HNSW, ajustando o ef_search.'],
        [
          'Não cabe na memória?',
          'IVF com quantização por produto ou int8, reordenando com os vetores completos em disco.',
        ],
        [
          'Os filtros são seletivos?',
          'Filtro durante a busca ou uma partição por cliente. Nunca só o pós-filtro.',
        ],
        [
          'A base muda muito?',
          'O HNSW aceita inserções sem novo treino. O IVF pede que as listas sejam refeitas de tempos em tempos.',
        ],
        ['Você já usa PostgreSQL?', 'pgvector com HNSW, antes de adotar outro sistema.'],
      ],
    )}

    <h2>Quando usar</h2>
    <p>
      Até algumas dezenas de milhares de trechos, costuma bastar a busca exata, numa matriz do numpy ou no pgvector sem
      índice. Daí em diante, nenhum banco vence sempre. Escolha em três passos:
    </p>
    <ol>
      <li>
        <strong>Parta do que você tem e do que precisa.</strong>
        <ul>
          <li>Já usa PostgreSQL: o pgvector aproveita as transações, os joins, os backups e as permissões.</li>
          <li>Já usa Elasticsearch ou OpenSearch: os dois buscam por palavras e por vetores no mesmo lugar.</li>
          <li>
            Precisa de filtros complexos, de busca híbrida (palavras e vetores) nativa ou de muitos clientes: compare os bancos
            dedicados, como Qdrant, Weaviate e Milvus.
          </li>
          <li>Não quer operar servidores: procure um serviço gerenciado, como o Pinecone.</li>
          <li>É só um primeiro teste, no seu computador: um banco embutido, como o Chroma, ou o Faiss.</li>
        </ul>
      </li>
      <li>
        <strong>Compare os finalistas</strong> no volume (vetores × dimensão), nas consultas por segundo, na latência exigida
        e no custo. Pergunte quem vai operar o sistema e onde os dados podem ficar.
      </li>
      <li>
        <strong>Teste com os seus dados e os seus filtros.</strong> Meça o recall@10 e a latência p95, o tempo em que 95% das
        consultas terminam.
      </li>
    </ol>

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós (busca aproximada)</h3>
        <ul>
          <li>Responde em milissegundos sobre milhões de vetores.</li>
          <li>Você regula a troca entre recall e latência.</li>
          <li>A quantização divide a memória por 4 ou mais.</li>
          <li>Nos bancos, filtros e separação de clientes vêm prontos.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Pode perder vizinhos verdadeiros, sem avisar.</li>
          <li>Um filtro mal configurado devolve menos de k resultados.</li>
          <li>O grafo do HNSW ocupa memória além dos vetores.</li>
          <li>É mais um sistema para operar e monitorar.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>Uma base tem um milhão de trechos, com embeddings de 1.024 dimensões. Três contas dizem o que esperar dela:</p>
    <div class="formula">
      memória = n vetores × d dimensões<br>× bytes por número<br>comparações no IVF =<br>L centroides + nprobe × (n ÷ L)<br>sobram
      no pós-filtro ≈<br>candidatos × fração que passa
    </div>
    <p>
      <strong>1) Memória.</strong> Em float32, cada vetor ocupa 1.024 × 4 = 4.096 bytes, e o milhão, cerca de 4,1 GB. Em int8,
      é um quarto disso, 1,0 GB. Em binário, 1.024 bits são 128 bytes por vetor: 0,13 GB.
    </p>
    ${figuraMemoria()}
    <p>
      <strong>2) Comparações no IVF.</strong> Reparta o milhão em 1.000 listas, de uns 1.000 vetores cada. Com nprobe = 10,
      são 1.000 centroides + 10 × 1.000 vetores = 11.000 comparações. A busca exata faria 1.000.000. O IVF faz cerca de 1,1%
      do trabalho.
    </p>
    <p>
      <strong>3) Pós-filtro.</strong> O índice devolve 40 candidatos, e o cliente é dono de 10% dos vetores. Se os dele estão
      misturados aos outros, sobram em média 40 × 0,1 = 4, e o usuário pediu k = 10. Buscar 100 candidatos daria 10 na média,
      ainda com muitas consultas abaixo disso. Peça com mais folga ou, melhor, filtre durante a busca.
    </p>

    <h2>Como usar no código</h2>
    <p>
      Duas opções comuns são o pgvector, dentro do PostgreSQL, e um banco dedicado, aqui o Qdrant. Nas duas, o filtro do
      cliente viaja junto com a busca. O código não roda neste app, porque cada metade precisa do seu servidor. Ele também
      não foi executado para esta lição: confira os nomes na documentação da sua versão.
    </p>
    ${codigo(py`
      # Opção 1: PostgreSQL com pgvector 0.8 ou mais novo
      # pip install "psycopg[binary]" pgvector numpy
      import numpy as np
      import psycopg
      from pgvector.psycopg import register_vector

      conn = psycopg.connect('dbname=rag', autocommit=True)
      conn.execute('CREATE EXTENSION IF NOT EXISTS vector')
      register_vector(conn)
      conn.execute("""
          CREATE TABLE trechos (
              id bigserial PRIMARY KEY,
              cliente_id text NOT NULL,
              fonte text,
              texto text,
              embedding vector(1024))""")
      conn.execute('CREATE INDEX ON trechos USING hnsw (embedding vector_cosine_ops)')
      conn.execute('CREATE INDEX ON trechos (cliente_id)')

      def buscar_no_postgres(vetor, cliente_id, k=10):
          with conn.transaction():
              conn.execute('SET LOCAL hnsw.ef_search = 100')
              # Se o filtro deixar menos de k, a busca continua
              conn.execute('SET LOCAL hnsw.iterative_scan = strict_order')
              # <=> é a distância de cosseno
              return conn.execute("""
                  SELECT fonte, texto, 1 - (embedding <=> %(q)s) AS similaridade
                  FROM trechos
                  WHERE cliente_id = %(cliente)s
                  ORDER BY embedding <=> %(q)s
                  LIMIT %(k)s""",
                  {'q': np.asarray(vetor), 'cliente': cliente_id, 'k': k}).fetchall()


      # Opção 2: Qdrant
      # pip install qdrant-client
      from qdrant_client import QdrantClient, models

      qdrant = QdrantClient(url='http://localhost:6333')
      qdrant.create_collection(
          'trechos',
          vectors_config=models.VectorParams(size=1024, distance=models.Distance.COSINE))
      qdrant.create_payload_index(
          'trechos', field_name='cliente_id',
          field_schema=models.KeywordIndexParams(type='keyword', is_tenant=True))

      def buscar_no_qdrant(vetor, cliente_id, k=10):
          do_cliente = models.Filter(must=[
              models.FieldCondition(key='cliente_id', match=models.MatchValue(value=cliente_id))])
          return qdrant.query_points('trechos', query=vetor, query_filter=do_cliente, limit=k).points
    `)}
    <p class="destaque">
      🔒 O <code>cliente_id</code> vem da sessão do usuário autenticado, nunca de um campo que ele possa digitar. E, antes de
      ir ao ar, meça o recall: numa amostra de consultas, compare os 10 primeiros do índice com os da busca exata, usando os
      filtros de verdade.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>O mapa dos índices:</strong> o artigo <em>The Faiss library</em>, de Douze e colegas, e a wiki do Faiss, que
        tem um guia para escolher o índice.
      </li>
      <li>
        <strong>Os originais:</strong> Malkov e Yashunin explicam como o grafo do HNSW é construído, e Jégou, Douze e Schmid,
        como medir distâncias sem descomprimir os vetores da quantização por produto.
      </li>
      <li>
        <strong>Comparações públicas:</strong> o site ANN-Benchmarks traz curvas de recall × consultas por segundo para
        dezenas de índices.
      </li>
      <li>
        <strong>Filtros e vários clientes na prática:</strong> as páginas do Qdrant e o README do pgvector, na lista logo
        abaixo.
      </li>
    </ul>
  `;
}
