/*
 * Defines the last stage of the RAG challenge, in which the learner rebuilds the whole search
 * without starter code. The exported object holds the statement, a template of two Python
 * comments, a hint, a model solution and the checks. The solution joins code taken from the guided
 * stages with a final buscar written here, so it depends on the names those stages define. The
 * checks call the learner's buscar and expect _checar, _np, _dados and _vazou to exist already in
 * the Python session.
 */
import { html, py } from '../../texto';
import { type FolhaEmBranco, juntar } from '../montar';
import { guiadas } from './etapas';

/**
 * Picks stages by position, so inserting, removing or reordering an entry among the first five of
 * guiadas changes the solution below. The pieces must stay in order and still define trechos and
 * buscar_hibrido, because the final buscar reads both.
 */
const buscaHibrida = guiadas.slice(0, 5).map(({ codigo }) => codigo);

/**
 * In the solution, dict.fromkeys drops repeated ids but keeps the first position of each, so an
 * article ranks where its best chunk ranked. Chunks from A02, A02, A15, A03 with k = 3 give A02,
 * A15, A03. Cutting to k before removing repeats would leave just A02 and A15, and _ok demands
 * exactly k distinct ids. That is why 20 chunks are fetched first. Each of the 12 hidden questions
 * has one right id and scores 0 or 1, so 9 hits give 0.75 and pass, while 8 give about 0.67 and
 * fail.
 */
export const folha: FolhaEmBranco = {
  titulo: 'folha em branco, a busca inteira sozinho',
  enunciado: html`
    <p>
      Agora sem código pronto. Refaça a busca de memória e só volte às etapas anteriores quando travar. Mude o que
      quiser: o tamanho dos trechos, os parâmetros do TF-IDF e do BM25, o jeito de combinar.
    </p>
    <p>
      No fim, deve existir <strong><code>buscar(pergunta, k)</code></strong>, que devolve uma lista com os ids dos
      <code>k</code> artigos mais relevantes, sem repetir: <code>buscar('Em quanto tempo o código do Pix vence?',
      3)</code> pode dar <code>['A02', 'A15', 'A03']</code>.
    </p>
    <p>
      A verificação tem um golden set escondido, com 12 perguntas que você nunca viu. O recall@5 nele deve ser de
      pelo menos 0,75. Ela também confere se nenhum texto do golden set do arquivo entrou no índice. Ajustar a
      busca às 20 perguntas conhecidas não ajuda com as novas, e é isso que o golden set escondido flagra.
    </p>
  `,
  template: py`
    # Etapa 8: a busca inteira, do zero.
    # Roteiro: carregar > trechos > TF-IDF > BM25 > RRF > buscar(pergunta, k) devolvendo ids de artigos.
  `,
  dica: 'O caminho é o mesmo: carregue o JSON, corte em trechos guardando o id do artigo, indexe com TF-IDF e BM25, combine com RRF. No fim, troque os índices dos trechos pelos ids dos artigos, sem repetir.',
  solucao: juntar([
    ...buscaHibrida,
    py`
      # Etapa 8: de trechos para artigos
      def buscar(pergunta, k):
          docs = [trechos[i]['doc'] for i in buscar_hibrido(pergunta, 20)]
          return list(dict.fromkeys(docs))[:k]

      print(buscar('Em quanto tempo o código do Pix vence?', 3))
    `,
  ]),
  verificacao: py`
    _ESCONDIDO = [
        ('Perdi o boleto que ia pagar hoje, como consigo de novo?', ['A03']),
        ('Não lembro minha senha, como entro na conta?', ['A19']),
        ('Posso pedir para meu irmão buscar a compra na loja?', ['A24']),
        ('O presente que dei em código dura até quando?', ['A25']),
        ('Quero que apaguem meus dados e fechem meu cadastro', ['A27']),
        ('A geladeira entra no frete grátis?', ['A09']),
        ('A roupa não serviu, quantos dias tenho para trocar?', ['A11']),
        ('O celular chegou quebrado, e agora?', ['A13']),
        ('Meus pontos somem depois de um ano?', ['A17']),
        ('Preciso da nota com o CNPJ da minha empresa', ['A21']),
        ('Já está vindo, ainda consigo cancelar?', ['A22']),
        ('Não tinha ninguém em casa, vão tentar entregar de novo?', ['A10']),
    ]
    _ids = {artigo['id'] for artigo in _dados['artigos']}

    def _ok(r, k):
        return len(r) == k and len(set(r)) == len(r) and set(r) <= _ids

    def _recall():
        return _np.mean([len(set(buscar(q, 5)) & set(certos)) / len(certos) for q, certos in _ESCONDIDO])

    _checar('buscar(pergunta, k) devolve exatamente k ids de artigo distintos (busque mais trechos antes de tirar os repetidos)',
            lambda: all(_ok(buscar(q, k), k) for q, _ in _ESCONDIDO for k in (1, 3, 5)))
    _checar('sem vazamento: nenhum texto do golden set está no índice', lambda: not _vazou())
    _checar('recall@5 de pelo menos 0,75 no golden set escondido', lambda: _recall() >= 0.75)
  `,
};
