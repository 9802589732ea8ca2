/*
 * Exports an embeddings project with its medidas and the text of a Python expression that compares
 * similarity, recall and compressed vectors. Its outer lambda receives shared helpers and
 * intermediate lists as keyword arguments, so they are prepared once and then reused in the dict.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/embeddings';

/**
 * The helper pct rounds twice to remove floating-point noise: 28.749999999999996 becomes 28.75 and
 * then 28.8, not 28.7. For comoPeneira, sign vectors pick ten candidates per query and the full
 * vectors choose among them; the stable sort keeps ties in base order. R maps 16 dimensions to
 * 512, so Q and D need 16 columns, and its fixed seed keeps the result repeatable.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pct, vetores, erradas, R, peneira, so_conteudo: {
    'palavras': len(vocab),
    'cosseno': {x + y.title(): round(cos_pal(x, y), 2)
                for x, y in [('boleto', 'fatura'), ('boleto', 'senha'), ('conta', 'boleto'), ('conta', 'senha')]},
    'parafrase': {'tfidf': round(sim_sem_comum, 2), 'denso': round(sim_densa, 2)},
    'recall': {**{k: pct(v) for k, v in recall.items()}, **{k: pct(recall1(*vetores(k))) for k in (4, 6)}},
    'erros': {'todos': len(erradas),
              'comPalavraAmbigua': sum(any(CONTEUDO.count(p) > 1 for p in f.split()) for f in erradas)},
    'mudaOPrimeiro': {'escalar': round(100 * difere_dot), 'euclidiana': round(100 * difere_euc),
                      'normalizado': round(100 * difere_normalizado)},
    'recallSemNormalizar': {'escalar': pct(recall1(Xq, Xd)),
                            'euclidiana': pct(np.mean(np.array(tema_base)[mais_proxima(Xq, Xd)] == tema_cons))},
    'gb': gb,
    'comprimido': {k: pct(v) for k, v in recall_comp.items()},
    'binario': {'com64': pct(recall1(*map(np.sign, vetores(64)))),
                'com512Direcoes': pct(recall1(np.sign(Q @ R), np.sign(D @ R))),
                'comoPeneira': pct(np.mean([tema_base[dez[(D[dez] @ q).argmax()]] == t
                                            for q, dez, t in zip(Q, peneira, tema_cons)]))},
    'negacao': {'denso': round(cos_negacao_denso, 3), 'tfidf': round(cos_negacao_tfidf, 3), 'peso': round(100 * peso_nao),
                'normaDeNao': round(np.linalg.norm(E[ix['nao']]), 2),
                'normaDeCartao': round(np.linalg.norm(E[ix['cartao']]), 2)},
    'entreTemas': {'antes': round(cos_medio, 2), 'centrado': round(cos_medio_centrado, 2),
                   'soConteudo': round(media_entre_temas(emb_frases(so_conteudo, E)), 2),
                   'recallCentrado': pct(recall_centrado)},
  })(
    pct=lambda v: round(round(100 * float(v), 6), 1),
    vetores=lambda k: (emb_frases(consultas, emb_palavras(k)), emb_frases(base, emb_palavras(k))),
    erradas=[f for f, t, r in zip(consultas, tema_cons, top_cos) if tema_base[r] != t],
    R=np.random.RandomState(0).randn(16, 512),
    peneira=np.argsort(-np.sign(Q) @ np.sign(D).T, axis=1, kind='stable')[:, :10],
    so_conteudo=[' '.join(p for p in f.split() if p not in FUNCAO) for f in consultas],
  )`,
};
