/*
 * Feeds montarAquecimentos three Python warm-ups on Bayesian updating: conjugate Beta updates, a
 * Metropolis sampler and a posterior predictive. In each entry, setup defines the names that the
 * statement says already exist, template gives the learner a stub, solucao is a full answer and
 * verificacao tests the names and functions the statement asks for. These four pieces share one
 * Python vocabulary, so renaming lotes, log_post, r, final, media_mcmc, conv or p_60 in one of
 * them means renaming it in the statement, the hint and the checks too. The expected values inside
 * the checks are worked out from the setup data.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * In bpl-01 the lots total 20 conversions in 150 visits, so Beta(1, 1) ends at (1 + 20, 1 + 130) =
 * (21, 131). In bpl-02 log_post is minus infinity outside (0, 1), so such proposals are rejected,
 * but the start must lie inside or the difference becomes nan. Rejected steps still record x;
 * dropping them would bias the mean, 14/102 = 0.1373. The 0.001-step check catches proposals not
 * centred on x. In bpl-03 sf(59) means 60 or more, and the predictive variance, about 59.6, must
 * exceed the fixed-rate 1000 × 0.05 × 0.95 = 47.5.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'bpl-01',
    titulo: 'Em etapas ou de uma vez',
    enunciado: html`
      <p>
        As conversões de um anúncio chegam em lotes. <code>lotes</code> já existe: é uma lista de pares (conversões,
        visitas). Escreva <strong><code>atualizar(a, b, k, n)</code></strong>, que recebe a priori Beta(a, b) e devolve o par
        (a, b) da posteriori, depois de k conversões em n visitas.
      </p>
      <p>
        Comece de Beta(1, 1), atualize lote a lote e guarde o resultado em <strong><code>final</code></strong>. Depois, confira:
        atualizar uma vez só, com o total de conversões e de visitas, dá o mesmo?
      </p>
    `,
    setup: 'lotes = [(3, 20), (10, 80), (7, 50)]',
    template: py`
      def atualizar(a, b, k, n):
          pass
    `,
    dica: 'Devolva a + k e b + n - k. Comece com final = (1, 1) e, para cada lote, faça final = atualizar(*final, k, n).',
    solucao: py`
      def atualizar(a, b, k, n):
          return a + k, b + n - k

      final = (1, 1)
      for k, n in lotes:
          final = atualizar(*final, k, n)

      de_uma_vez = atualizar(1, 1, sum(k for k, n in lotes), sum(n for k, n in lotes))
      print('em etapas:', final, '| de uma vez:', de_uma_vez)
    `,
    verificacao: py`
      _checar('em etapas, Beta(21, 131)', lambda: tuple(final) == (21, 131))
      _checar('atualizar soma sucessos e fracassos', lambda: tuple(atualizar(2, 48, 3, 40)) == (5, 85))
    `,
  },
  {
    id: 'bpl-02',
    titulo: 'Um Metropolis de quatro linhas',
    enunciado: html`
      <p>
        <code>log_post(t)</code> já existe. É o logaritmo da posteriori da taxa t, depois de 13 conversões em 100 visitas, a
        menos de uma constante. O Metropolis não precisa dela. Escreva
        <strong><code>metropolis(log_post, inicio, passos, passo, semente=0)</code></strong>. Comece em x = inicio e repita
        <code>passos</code> vezes:
      </p>
      <ol>
        <li>proponha x' = x + um sorteio da normal de média 0 e desvio <code>passo</code>;</li>
        <li>sorteie u entre 0 e 1. Se log(u) &lt; log_post(x') − log_post(x), x passa a ser x';</li>
        <li>anote o x atual, tenha ele mudado ou não.</li>
      </ol>
      <p>
        Devolva os valores anotados num array. A mesma <code>semente</code> repete os sorteios, e outra os muda.
      </p>
      <p>
        Depois, rode a função a partir de 0.5, com 20.000 passos de 0.05, e crie
        <strong><code>media_mcmc</code></strong>: a média sem os 2.000 primeiros valores, em que a cadeia ainda se lembra do
        começo. A resposta exata é a média da Beta(14, 88).
      </p>
    `,
    setup: py`
      import numpy as np
      from scipy import stats

      def log_post(t):
          if t <= 0 or t >= 1:
              return -np.inf
          return 13 * np.log(t) + 87 * np.log(1 - t)
    `,
    template: py`
      def metropolis(log_post, inicio, passos, passo, semente=0):
          pass
    `,
    dica: 'Crie r = np.random.RandomState(semente). Em cada volta, primeiro r.normal(0, passo) para a proposta e depois r.rand() para o u.',
    solucao: py`
      def metropolis(log_post, inicio, passos, passo, semente=0):
          r = np.random.RandomState(semente)
          x = inicio
          valores = []
          for _ in range(passos):
              proposta = x + r.normal(0, passo)
              if np.log(r.rand()) < log_post(proposta) - log_post(x):
                  x = proposta
              valores.append(x)
          return np.array(valores)

      media_mcmc = metropolis(log_post, 0.5, 20000, 0.05)[2000:].mean()
      print(f'Metropolis {media_mcmc:.4f}; Beta(14, 88) {stats.beta(14, 88).mean():.4f}')
    `,
    verificacao: py`
      _desvio = (14 * 88 / (102 ** 2 * 103)) ** 0.5
      _checar('a cadeia tem um valor por passo', lambda: len(metropolis(log_post, 0.5, 500, 0.05)) == 500)
      _checar('a média bate com a Beta(14, 88)', lambda: abs(media_mcmc - 14 / 102) < 0.005)
      _checar('o desvio também',
              lambda: abs(np.std(metropolis(log_post, 0.5, 20000, 0.05, 1)[2000:]) - _desvio) < 0.004)

      def _cadeia(semente):
          return list(metropolis(log_post, 0.5, 50, 0.05, semente))

      _checar('a mesma semente repete a cadeia, e outra a muda', lambda: _cadeia(1) == _cadeia(1) != _cadeia(2))
      _checar('a partir de 0.3, com 50 passos de 0.001, a cadeia fica perto de 0.3',
              lambda: np.allclose(metropolis(log_post, 0.3, 50, 0.001), 0.3, rtol=0, atol=0.05))
    `,
  },
  {
    id: 'bpl-03',
    titulo: 'Quantas conversões no próximo mês?',
    enunciado: html`
      <p>
        Depois do teste, a posteriori da taxa de A é Beta(201, 3801). No próximo mês virão 1.000 visitas. Quantas vão
        converter? Há duas incertezas: a taxa não é conhecida, e cada visita ainda tem a sua sorte. A
        <strong>preditiva a posteriori</strong> junta as duas.
      </p>
      <p>
        Com o gerador <code>r</code>, que já existe, sorteie 50.000 taxas da Beta. Depois, para cada taxa, sorteie as
        conversões em 1.000 visitas. Crie:
      </p>
      <ul>
        <li><strong><code>conv</code></strong>: as 50.000 contagens;</li>
        <li><strong><code>p_60</code></strong>: a fração delas que chega a 60 ou mais.</li>
      </ul>
      <p>Compare com a conta exata: <code>stats.betabinom.sf(59, 1000, 201, 3801)</code>.</p>
    `,
    setup: py`
      import numpy as np
      from scipy import stats

      r = np.random.RandomState(0)
    `,
    template: py`
      taxas = None
    `,
    dica: 'r.beta(201, 3801, 50000) sorteia as taxas. r.binomial(1000, taxas) aceita o array inteiro e sorteia uma contagem para cada uma.',
    solucao: py`
      taxas = r.beta(201, 3801, 50000)
      conv = r.binomial(1000, taxas)
      p_60 = (conv >= 60).mean()
      print(f'60 ou mais: {p_60:.4f} nos sorteios; {stats.betabinom.sf(59, 1000, 201, 3801):.4f} na conta exata')
    `,
    verificacao: py`
      import numpy as _np

      _checar('50.000 sorteios', lambda: len(conv) == 50000)
      _checar('bate com a Beta-Binomial', lambda: abs(p_60 - stats.betabinom.sf(59, 1000, 201, 3801)) < 0.01)
      _checar('é mais espalhada que uma binomial com a taxa fixa', lambda: _np.var(conv) > 1000 * 0.05 * 0.95)
    `,
  },
]);
