/*
 * Builds three survival-analysis warm-ups by handing montarAquecimentos an array of definitions
 * when the module loads. A definition pairs a Portuguese statement with Python kept as text: setup
 * supplies the data, template is the starting code, solucao a worked answer and verificacao the
 * checks. These pieces are tied together by Python names alone, so renaming something in setup,
 * such as _duracao or km_laco, means renaming it in verificacao and the other strings too. The
 * sequence goes from producing censored data, to estimating a Kaplan-Meier curve from data like
 * that, to contrasting a falling with a rising Weibull risk.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * svl-01 checks against _duracao and _desde, copied in setup, so a learner who changes duracao
 * doesn't move the reference. In svl-02, rounding to 0.1 creates ties, and km_rapido drops times
 * without events only at the end, because their clients still count in em_risco: counts [1, 2, 1]
 * accumulate backwards to [4, 3, 1]. In svl-03, _risco_pequeno expects 1/4 and 2/3 for [0.5, 1.0,
 * 1.7, 3.0]: one of four is below 1, then two of the three survivors, 1.0 included, are below 2.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'svl-01',
    titulo: 'Fabricar a censura',
    enunciado: html`
      <p>
        De onde vem a censura? Fabrique-a. Para 2.000 clientes, <code>duracao</code> diz quantos meses cada um vai ficar até
        cancelar, o que na vida real ninguém sabe antes. E <code>desde</code> diz há quantos meses ele entrou.
      </p>
      <p>
        Escreva <strong><code>censurar(duracao, desde)</code></strong>, que devolve dois arrays: <code>tempo</code>, os meses em
        que cada cliente foi observado, e <code>evento</code>, que é 1 para quem já cancelou e 0 para os outros. Quem entrou há 5
        meses e ficaria 20 foi observado por 5, sem cancelar.
      </p>
      <p>
        Com a função, crie <strong><code>tempo</code></strong>, <strong><code>evento</code></strong> e
        <strong><code>frac_censurados</code></strong>, a fração dos clientes que ainda não cancelou.
      </p>
    `,
    setup: py`
      import numpy as np
      _r = np.random.RandomState(0)
      duracao = 14 * _r.weibull(0.8, 2000)
      desde = _r.uniform(0, 24, 2000)
      _duracao, _desde = duracao.copy(), desde.copy()
    `,
    template: py`
      def censurar(duracao, desde):
          pass

      print(duracao[:3], desde[:3])
    `,
    dica: 'np.minimum compara dois arrays elemento por elemento. Uma comparação vira 0 e 1 com .astype(int).',
    solucao: py`
      def censurar(duracao, desde):
          tempo = np.minimum(duracao, desde)
          evento = (duracao <= desde).astype(int)
          return tempo, evento

      tempo, evento = censurar(duracao, desde)
      frac_censurados = 1 - evento.mean()
      print(f'{frac_censurados:.3f}')
    `,
    verificacao: py`
      _checar('o tempo nunca passa de nenhum dos dois',
              lambda: np.all(tempo <= _duracao + 1e-12) and np.all(tempo <= _desde + 1e-12))
      _checar('evento 1 só quando a duração cabe',
              lambda: np.array_equal(np.asarray(evento) == 1, _duracao <= _desde))
      _checar('a fração de censurados bate', lambda: abs(frac_censurados - np.mean(_duracao > _desde)) < 1e-12)
      _checar('tempo confere', lambda: np.allclose(tempo, np.minimum(_duracao, _desde), atol=0.01))
    `,
  },
  {
    id: 'svl-02',
    titulo: 'Kaplan-Meier sem laço',
    enunciado: html`
      <p>
        A função <code>km_laco(t, e)</code>, que já existe, devolve dois arrays: os tempos em que houve evento, em ordem, e o S
        depois de cada um. Ela percorre os dados de novo a cada tempo. Com milhões de clientes, isso demora.
      </p>
      <p>
        Escreva <strong><code>km_rapido(tempo, evento)</code></strong>, que devolve o mesmo sem nenhum laço. A ideia: conte os
        eventos e os clientes de cada tempo distinto. Em risco num tempo estão os clientes dele e os de todos os tempos depois
        dele, o que é uma soma acumulada do fim para o começo. E o S é um produto acumulado.
      </p>
      <p>Experimente com <code>tempo</code> e <code>evento</code>, de 3.000 clientes.</p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      _r = np.random.RandomState(1)
      _duracao = 14 * _r.weibull(0.8, 3000)
      _corte = _r.uniform(0, 24, 3000)
      tempo = np.minimum(_duracao, _corte).round(1)
      evento = (_duracao <= _corte).astype(int)
      _tempo, _evento = tempo.copy(), evento.copy()

      def km_laco(t, e):
          tempos = np.unique(t[e == 1])
          S = 1.0
          curva = []
          for u in tempos:
              S *= 1 - ((t == u) & (e == 1)).sum() / (t >= u).sum()
              curva.append(S)
          return tempos, np.array(curva)
    `,
    template: py`
      def km_rapido(tempo, evento):
          pass

      print(km_laco(tempo, evento)[1][:5])
    `,
    dica: 'np.unique(tempo, return_inverse=True) numera os tempos distintos. np.bincount(indice, weights=evento) conta os eventos de cada um e, sem weights, os clientes. A soma do fim para o começo é x[::-1].cumsum()[::-1]. No final, fique só com os tempos que têm eventos.',
    solucao: py`
      def km_rapido(tempo, evento):
          tempos, indice = np.unique(tempo, return_inverse=True)
          eventos = np.bincount(indice, weights=evento)
          clientes = np.bincount(indice)
          em_risco = clientes[::-1].cumsum()[::-1]
          S = np.cumprod(1 - eventos / em_risco)
          return tempos[eventos > 0], S[eventos > 0]

      print(km_laco(tempo, evento)[1][:5])
      print(km_rapido(tempo, evento)[1][:5])
    `,
    verificacao: py`
      import pandas as _pd

      _laco = km_laco(_tempo, _evento)

      # Há quem passe os dados para Series e escreva a função para elas. Se nada serve, o erro é o do tipo que o estudante usa.
      try:
          _rapido = km_rapido(_tempo.copy(), _evento.copy())
      except Exception as _com_arrays:
          try:
              _rapido = km_rapido(_pd.Series(_tempo), _pd.Series(_evento))
          except Exception as _com_series:
              raise (_com_series if isinstance(tempo, _pd.Series) else _com_arrays) from None

      _checar('os mesmos tempos', lambda: np.allclose(_rapido[0], _laco[0]))
      _checar('o mesmo S', lambda: np.allclose(_rapido[1], _laco[1]))
    `,
  },
  {
    id: 'svl-03',
    titulo: 'O risco que cai e o risco que sobe',
    enunciado: html`
      <p>
        Quem passa dos primeiros meses de uma assinatura tende a ficar. Uma peça faz o contrário: quanto mais usada, mais perto
        de falhar. A distribuição de Weibull descreve as duas, e o que muda é a forma.
      </p>
      <p>
        Com o gerador <code>r</code>, que já existe, sorteie 50.000 durações de cada, nesta ordem:
        <strong><code>assinatura</code></strong>, que é <code>14 * r.weibull(0.8, 50000)</code>, e
        <strong><code>peca</code></strong>, que é <code>14 * r.weibull(2.0, 50000)</code>.
      </p>
      <p>
        Escreva <strong><code>risco_por_mes(duracoes, meses=12)</code></strong>. Para cada m de 0 a <code>meses</code> − 1, ela
        calcula, das durações maiores ou iguais a m, a fração que é menor que m + 1. Devolve a lista das frações. Guarde o
        resultado das duas em <strong><code>risco_assinatura</code></strong> e <strong><code>risco_peca</code></strong>.
      </p>
    `,
    setup: py`
      import numpy as np
      r = np.random.RandomState(2)
    `,
    template: py`
      def risco_por_mes(duracoes, meses=12):
          pass
    `,
    dica: 'Em cada mês, separe os sobreviventes, duracoes[duracoes >= m]. A média da comparação deles com m + 1 é a fração que acabou no mês.',
    solucao: py`
      def risco_por_mes(duracoes, meses=12):
          riscos = []
          for m in range(meses):
              sobreviventes = duracoes[duracoes >= m]
              riscos.append((sobreviventes < m + 1).mean())
          return np.array(riscos)

      assinatura = 14 * r.weibull(0.8, 50000)
      peca = 14 * r.weibull(2.0, 50000)
      risco_assinatura = risco_por_mes(assinatura)
      risco_peca = risco_por_mes(peca)
      print(risco_assinatura.round(3))
      print(risco_peca.round(3))
    `,
    verificacao: py`
      import pandas as _pd

      # Há quem escreva a função para um array, para uma Series ou para uma lista.
      def _risco_pequeno():
          for tipo in [np.array, _pd.Series, list]:
              try:
                  if np.allclose(risco_por_mes(tipo([0.5, 1.0, 1.7, 3.0]), meses=2), [1 / 4, 2 / 3]):
                      return True
              except Exception:
                  pass
          return False

      _checar('12 meses em cada', lambda: len(risco_assinatura) == 12 and len(risco_peca) == 12)
      _checar('na assinatura (forma 0,8), o risco cai',
              lambda: list(risco_assinatura)[0] > 1.5 * list(risco_assinatura)[-1])
      _checar('na peça (forma 2), o risco sobe', lambda: list(risco_peca)[-1] > 3 * list(risco_peca)[0])
      _checar('o risco de cada mês é medido só entre os que chegaram a ele', _risco_pequeno)

      def _riscos(duracoes):
          duracoes = np.asarray(duracoes)
          return [np.mean(duracoes[duracoes >= m] < m + 1) for m in range(12)]

      _checar('risco_assinatura e risco_peca conferem',
              lambda: np.allclose([*risco_assinatura, *risco_peca], _riscos(assinatura) + _riscos(peca), atol=0.006))
    `,
  },
]);
