/*
 * Puts together the RAG challenge that is exported as a single Desafio object. The theory text is
 * written here, while the Python setup, the support code, the guided stages and the blank sheet
 * come from sibling modules. montarEtapas receives all of those and returns the exercise list.
 * That call runs when the module is first loaded, so the imported pieces must be complete by then.
 */
import type { Desafio } from '../../../src/tipos';
import { html } from '../../texto';
import { montarEtapas } from '../montar';
import { APOIO, SETUP } from './apoio';
import { guiadas } from './etapas';
import { folha } from './folha';

/**
 * The text states facts that other code relies on, and nothing ties them together automatically.
 * The blank sheet is called stage 8 here and also in the template and solution of folha. Article
 * ids run from A01 to A28, and the hidden questions point to ids in that range. The 20 known
 * questions are mentioned again in the statement of folha. A change to the data or to the number
 * of stages has to be carried to each of these places.
 */
const teoria = html`
  <p>
    <strong>Contexto:</strong> a Loja Aurora, uma loja virtual, quer um assistente que responda aos clientes com
    base nos artigos da central de ajuda. Antes do modelo e do prompt, quem decide a qualidade da resposta é a
    <strong>busca</strong>: nenhum modelo responde bem se o trecho certo não chega ao contexto. Você constrói essa
    busca à mão, uma etapa por vez, sem framework, e mede se ela funciona.
  </p>
  <p>
    <strong>Como funciona:</strong> cada etapa abre um editor livre. <em>Rodar</em> mostra os seus prints.
    <em>Verificar</em> confere as variáveis e funções que a etapa pede (os nomes em negrito), se as contas batem
    com as da referência e se o golden set não vazou para o índice. Uma solução das etapas anteriores já vem no
    editor. A etapa 8 é <strong>folha em branco</strong>, e a nota dela vem de um segundo golden set, escondido.
  </p>
  <p>O arquivo é <code>/dados/central-ajuda.json</code>. Os dados são sintéticos.</p>
  <table>
    <tr><th>Chave</th><th>Conteúdo</th></tr>
    <tr>
      <td><code>artigos</code></td>
      <td>
        Lista de 28 artigos, cada um com <code>id</code> (de <code>A01</code> a <code>A28</code>),
        <code>titulo</code> e <code>texto</code>. Falam de pagamento, entrega, troca, devolução, cupons, conta,
        nota fiscal, lojas parceiras e mais
      </td>
    </tr>
    <tr>
      <td><code>golden</code></td>
      <td>
        20 perguntas de clientes, escritas com outras palavras, cada uma com <code>pergunta</code> e
        <code>relevantes</code> (os ids dos artigos que a respondem)
      </td>
    </tr>
  </table>
  <p>
    <strong>O roteiro de todo RAG</strong> vem a seguir. A teoria de cada etapa está em
    <a href="#/ia-generativa/rag-fundamentos/teoria">RAG: o pipeline</a>,
    <a href="#/ia-generativa/rag-avancado/teoria">RAG avançado</a> e
    <a href="#/ia-generativa/avaliacao-rag/teoria">Avaliação de RAG</a>.
  </p>
  <ol>
    <li>Dividir os documentos em trechos com sobreposição, sem misturar documentos.</li>
    <li>Indexar os trechos e nada mais. O golden set nunca entra no índice.</li>
    <li>Buscar de mais de um jeito, porque cada busca põe os trechos numa ordem.</li>
    <li>Combinar as buscas (RRF).</li>
    <li>Avaliar com recall@k e MRR num golden set, antes de ligar o modelo.</li>
    <li>
      Montar o prompt com os trechos delimitados e numerados, pedindo citações e um "não sei" quando faltar a
      resposta.
    </li>
    <li>Só então gerar a resposta com um LLM. Essa parte fica fora deste app.</li>
  </ol>
  <p>
    Para rodar no navegador sem baixar um modelo, as duas buscas daqui comparam palavras. TF-IDF e BM25 dão pesos
    diferentes a elas, e por isso ordenam os trechos de jeitos diferentes. Juntas, podem fazer o trecho certo
    subir na lista, o que o MRR mostra mesmo quando o recall@5 empata. Num sistema real, a primeira busca usaria
    embeddings, que põem perto palavras de sentido parecido (veja o tópico de
    <a href="#/ia-generativa/embeddings/teoria">embeddings</a>). O resto do caminho é o
    mesmo.
  </p>
`;

/**
 * folhas takes an array, so the one blank sheet is wrapped in a list and passed apart from
 * guiadas. The stages keep their own order inside guiadas, and folha also slices that list by
 * position.
 */
const desafio: Desafio = {
  id: 'rag-zero',
  titulo: 'RAG do zero: a central de ajuda',
  grupo: 'Desafios',
  labs: [],
  teoria,
  exercicios: montarEtapas({ prefixo: 'rz', setup: SETUP, apoio: APOIO, guiadas, folhas: [folha] }),
};

/**
 * Importers share this one object, since a module is evaluated once. Changing it in one place
 * would be seen by the others.
 */
export default desafio;
