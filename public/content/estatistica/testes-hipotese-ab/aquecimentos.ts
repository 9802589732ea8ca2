/*
 * Supplies three short Python exercises on comparing two groups: a two-proportion z test, a 95%
 * interval for the difference in rates, and a permutation test on medians. Each entry pairs the
 * statement in HTML with Python held as text: setup code, a starter with an empty function, a
 * solution and a set of checks. The function name ties these together, because the checks call it
 * directly, so renaming it means changing the statement, starter, solution and checks at once. The
 * checks compare results with a separately written reference or with properties the answer must
 * have, and the whole list passes through montarAquecimentos before export.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * For 5000/500 against 5000/570 the pooled rate is 0.107, the error about 0.00618 and z = 0.014 /
 * 0.00618, about 2.26. The interval uses separate rates instead: 0.014 ± 0.0121 excludes zero,
 * while 1,000 per group widens it enough to include zero, which its last check relies on. In the
 * permutation solution, 1e-12 keeps ties with the observed 4.5 (medians 34 and 29.5) counted.
 * Swapping the lists changes the pooled order, so the same seed gives other splits; the symmetry
 * check therefore allows 0.06. Checks go to _checar as callables, so the exercise function runs
 * only when they are called.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'thl-01',
    titulo: 'z e p-valor de duas proporções',
    enunciado: html`
      <p>
        Escreva <strong><code>teste_ab(na, ca, nb, cb)</code></strong>. Ela recebe os visitantes e as compras de A, depois
        os de B, e devolve a tupla <code>(z, p)</code> do teste z de duas proporções:
      </p>
      <div class="formula">
        p̂ = (cA + cB) ÷ (nA + nB)<br />EP = √(p̂ × (1 − p̂) × (1/nA + 1/nB))<br />z = (cB/nB − cA/nA) ÷ EP<br />p = 2 × (1
        − Φ(|z|))
      </div>
      <p>
        Compare com o laboratório: 5.000 visitantes e 500 compras em A, 5.000 e 570 em B, dão z = 2,26 e p = 0,0235.
      </p>
    `,
    setup: 'import math',
    template: py`
      def teste_ab(na, ca, nb, cb):
          pass

      print(teste_ab(5000, 500, 5000, 570))
    `,
    dica: 'Φ(z) = 0.5 * (1 + math.erf(z / math.sqrt(2))). O p-valor usa Φ de abs(z).',
    solucao: py`
      def phi(z):
          return 0.5 * (1 + math.erf(z / math.sqrt(2)))

      def teste_ab(na, ca, nb, cb):
          taxa = (ca + cb) / (na + nb)
          ep = math.sqrt(taxa * (1 - taxa) * (1 / na + 1 / nb))
          z = (cb / nb - ca / na) / ep
          return z, 2 * (1 - phi(abs(z)))

      print(teste_ab(5000, 500, 5000, 570))
    `,
    verificacao: py`
      from statistics import NormalDist as _Normal

      def _ref(na, ca, nb, cb):
          p = (ca + cb) / (na + nb)
          z = (cb / nb - ca / na) / (p * (1 - p) * (1 / na + 1 / nb)) ** 0.5
          return z, 2 * (1 - _Normal().cdf(abs(z)))

      def _bate(caso):
          (z, p), (z_ref, p_ref) = teste_ab(*caso), _ref(*caso)
          return abs(z - z_ref) < 1e-9 and abs(p - p_ref) < 1e-7

      def _iguais():
          z, p = teste_ab(300, 60, 300, 60)
          return abs(z) < 1e-12 and abs(p - 1) < 1e-9

      def _simetrico():
          (z1, p1), (z2, p2) = teste_ab(5000, 570, 5000, 500), teste_ab(5000, 500, 5000, 570)
          return abs(z1 + z2) < 1e-9 and abs(p1 - p2) < 1e-9

      _casos = [(5000, 500, 5000, 570), (1000, 100, 1000, 114), (800, 96, 900, 90), (300, 60, 300, 60)]
      _checar('z e p-valor batem com a referência', lambda: all(_bate(caso) for caso in _casos))
      _checar('grupos iguais dão z = 0 e p = 1', _iguais)
      _checar('inverter A e B troca o sinal de z e mantém o p-valor', _simetrico)
    `,
  },
  {
    id: 'thl-02',
    titulo: 'Intervalo de confiança da diferença',
    enunciado: html`
      <p>
        Escreva <strong><code>ic_diferenca(na, ca, nb, cb)</code></strong>, que devolve a tupla
        <code>(inferior, superior)</code>: o intervalo de 95% de p̂B − p̂A. Aqui cada grupo entra com a própria taxa:
      </p>
      <div class="formula">
        EP' = √(p̂A(1 − p̂A)/nA<br />+ p̂B(1 − p̂B)/nB)<br />IC = (p̂B − p̂A) ± 1,96 × EP'
      </div>
      <p>
        Com 5.000 visitantes por grupo, 500 compras em A e 570 em B, o intervalo vai de 0,0019 a 0,0261. O zero ficou de fora.
        O que isso diz do teste de 5%, com as duas caudas?
      </p>
    `,
    setup: 'import math',
    template: py`
      def ic_diferenca(na, ca, nb, cb):
          pass

      print(ic_diferenca(5000, 500, 5000, 570))
    `,
    dica: "Calcule as duas taxas, a diferença e EP'. A resposta é a diferença menos e mais 1.96 * EP'.",
    solucao: py`
      def ic_diferenca(na, ca, nb, cb):
          pa, pb = ca / na, cb / nb
          ep = math.sqrt(pa * (1 - pa) / na + pb * (1 - pb) / nb)
          return pb - pa - 1.96 * ep, pb - pa + 1.96 * ep

      print(ic_diferenca(5000, 500, 5000, 570))
    `,
    verificacao: py`
      def _ref(na, ca, nb, cb):
          pa, pb = ca / na, cb / nb
          margem = 1.96 * (pa * (1 - pa) / na + pb * (1 - pb) / nb) ** 0.5
          return pb - pa - margem, pb - pa + margem

      def _bate(caso):
          return all(abs(a - b) < 1e-9 for a, b in zip(ic_diferenca(*caso), _ref(*caso), strict=True))

      def _em_ordem(caso):
          inferior, superior = ic_diferenca(*caso)
          return inferior < superior

      def _contem_zero(caso):
          inferior, superior = ic_diferenca(*caso)
          return inferior < 0 < superior

      _grande, _pequeno = (5000, 500, 5000, 570), (1000, 100, 1000, 114)
      _casos = [_grande, _pequeno, (800, 96, 900, 90)]
      _checar('limites do IC batem com a referência', lambda: all(_bate(caso) for caso in _casos))
      _checar('devolve (inferior, superior) em ordem', lambda: all(_em_ordem(caso) for caso in _casos))
      _checar('com 1.000 por grupo o IC contém o zero; com 5.000, não',
              lambda: _contem_zero(_pequeno) and ic_diferenca(*_grande)[0] > 0)
    `,
  },
  {
    id: 'thl-03',
    titulo: 'Permutação para qualquer métrica',
    enunciado: html`
      <p>
        Escreva <strong><code>p_permutacao(a, b, n=5000, semente=0)</code></strong>, o p-valor da diferença entre as
        <strong>medianas</strong> de duas listas. Junte as duas, embaralhe <code>n</code> vezes com
        <code>np.random.default_rng(semente)</code> e, em cada vez, separe de novo: os primeiros <code>len(a)</code> valores
        de um lado, o resto do outro. O p-valor é a fração das vezes em que |diferença| ficou igual ou maior que a observada.
      </p>
      <p>
        O código inicial usa as 12 entregas do artigo. Da média para a mediana muda uma linha, e nenhuma fórmula nova é
        preciso.
      </p>
    `,
    setup: 'import numpy as np',
    template: py`
      def p_permutacao(a, b, n=5000, semente=0):
          pass

      print(p_permutacao([32, 35, 29, 40, 33, 38], [28, 31, 27, 35, 30, 29]))
    `,
    dica: 'Guarde o observado, abs(np.median(a) - np.median(b)). A cada volta, rng.permutation(todos). Conte d >= observado - 1e-12, para um empate não se perder no arredondamento, e divida por n.',
    solucao: py`
      def p_permutacao(a, b, n=5000, semente=0):
          rng = np.random.default_rng(semente)
          todos = np.array([*a, *b], dtype=float)
          observado = abs(np.median(a) - np.median(b))
          extremos = 0
          for _ in range(n):
              mistura = rng.permutation(todos)
              d = abs(np.median(mistura[:len(a)]) - np.median(mistura[len(a):]))
              extremos += d >= observado - 1e-12
          return extremos / n

      print(p_permutacao([32, 35, 29, 40, 33, 38], [28, 31, 27, 35, 30, 29]))
    `,
    verificacao: py`
      import numpy as _np

      _r = _np.random.default_rng(1)
      _igual1, _igual2, _longe1, _longe2 = [_r.normal(media, 5, 40).tolist() for media in (50, 50, 50, 70)]
      _entregas = ([32, 35, 29, 40, 33, 38], [28, 31, 27, 35, 30, 29])

      def _simetrico():
          ida, volta = p_permutacao(_igual1, _igual2, 3000, 1), p_permutacao(_igual2, _igual1, 3000, 1)
          return 0 <= p_permutacao(_igual1, _igual2) <= 1 and abs(ida - volta) < 0.06

      _checar('grupos de mesma distribuição dão p alto (> 0,1)', lambda: p_permutacao(_igual1, _igual2) > 0.1)
      _checar('grupos muito diferentes dão p quase zero (< 0,01)', lambda: p_permutacao(_longe1, _longe2) < 0.01)
      _checar('o p-valor está entre 0 e 1 e é simétrico em a e b', _simetrico)
      _checar('no exemplo das entregas fica perto de 0,16 (medianas 34 e 29,5)',
              lambda: abs(p_permutacao(*_entregas, n=20000) - 0.165) < 0.04)
    `,
  },
]);
