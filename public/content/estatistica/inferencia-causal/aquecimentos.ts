/*
 * Defines three warm-up exercises on causal effects as data and passes them to montarAquecimentos,
 * exporting the result. Each one pairs a Portuguese statement with Python text for the setup, the
 * starting code, the model answer and the checks. These pieces depend on one another through
 * variable names: the setup creates the data, the answer must create the names asked for in the
 * statement, and the checks read both. They therefore need to run in that order in one namespace.
 * The simulated data carry a known effect, so the checks can compare an estimate with the truth as
 * well as with a recomputed value.
 */
import { montarAquecimentos } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/**
 * In icl-01 the expected −0.184 and 0.0495 hold only for seed 0 and the present order of the three
 * draws. The naive sign flips because severe cases are 73% of the treated but 14% of the
 * untreated. In icl-02 the checks recompute from the student's own arrays: the slope of gasto on a
 * 0/1 column equals the difference of means, and the overlap test rejects a premium assigned by a
 * plain income cutoff. In icl-03 adding 5 to the treated cells must raise the estimate by exactly
 * 5, which a constant answer fails; assign works on a copy, leaving the table intact.
 */
export const aquecimentos = montarAquecimentos([
  {
    id: 'icl-01',
    titulo: 'Simpson com pandas',
    enunciado: html`
      <p>
        O hospital do laboratório, agora paciente por paciente. A tabela <code>pac</code> tem 200.000 linhas:
        <code>gravidade</code> (<code>'leve'</code> ou <code>'grave'</code>), <code>tratado</code> e
        <code>recuperou</code> (1 ou 0). O tratamento soma 5 pontos (0,05) à chance de recuperação, e vai quase sempre
        para os graves. Crie, com as taxas em fração:
      </p>
      <ul>
        <li>
          <strong><code>por_grupo</code></strong>: um dicionário que leva cada gravidade à taxa de recuperação dos tratados
          menos a dos não tratados;
        </li>
        <li><strong><code>ingenua</code></strong>: a mesma diferença, com todos os pacientes juntos;</li>
        <li>
          <strong><code>ajustada</code></strong>: a média de <code>por_grupo</code>, em que cada gravidade pesa pelo número
          de pacientes.
        </li>
      </ul>
      <p>
        São pacientes sorteados, e por isso as diferenças não dão exatamente 5 pontos. Repare no sinal de cada uma.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      _r = np.random.RandomState(0)
      _grave = _r.uniform(size=200_000) < 0.4
      _tratado = _r.uniform(size=200_000) < np.where(_grave, 0.8, 0.2)
      _recuperou = _r.uniform(size=200_000) < np.where(_grave, 0.5, 0.9) + 0.05 * _tratado
      pac = pd.DataFrame({'gravidade': np.where(_grave, 'grave', 'leve'),
                          'tratado': _tratado.astype(int), 'recuperou': _recuperou.astype(int)})
    `,
    template: py`
      print(pac.groupby(['gravidade', 'tratado'])['recuperou'].agg(['mean', 'size']))
    `,
    dica: 'Escreva uma função que recebe uma tabela e devolve a diferença das duas taxas. Use-a na tabela de cada gravidade e depois em pac inteira.',
    solucao: py`
      def diferenca(tabela):
          taxas = tabela.groupby('tratado')['recuperou'].mean()
          return taxas[1] - taxas[0]

      por_grupo = {gravidade: diferenca(grupo) for gravidade, grupo in pac.groupby('gravidade')}
      ingenua = diferenca(pac)
      pesos = pac['gravidade'].value_counts() / len(pac)
      ajustada = sum(pesos[gravidade] * d for gravidade, d in por_grupo.items())
      print(por_grupo, ingenua, ajustada)
    `,
    verificacao: py`
      _checar('por_grupo tem as duas gravidades', lambda: set(por_grupo.keys()) == {'leve', 'grave'})
      _checar('o tratamento ajuda nos dois grupos', lambda: all(d > 0 for d in dict(por_grupo).values()))
      _checar('a ingênua inverte o sinal', lambda: ingenua < 0)
      _checar('a ajustada fica perto dos 5 pontos verdadeiros', lambda: abs(ajustada - 0.05) < 0.03)

      def _diferenca(grupo):
          return _recuperou[grupo & _tratado].mean() - _recuperou[grupo & ~_tratado].mean()

      _checar('por_grupo confere',
              lambda: abs(por_grupo['grave'] - _diferenca(_grave)) < 0.001
              and abs(por_grupo['leve'] - _diferenca(~_grave)) < 0.001)
      _checar('ingenua e ajustada conferem', lambda: abs(ingenua + 0.184) < 0.002 and abs(ajustada - 0.0495) < 0.002)

      _ajustada = _grave.mean() * _diferenca(_grave) + (~_grave).mean() * _diferenca(~_grave)
      _checar('em ajustada, cada gravidade pesa pelo número de pacientes, e nada é arredondado',
              lambda: abs(ajustada - _ajustada) < 0.0001)
    `,
  },
  {
    id: 'icl-02',
    titulo: 'Fabricar um confundidor',
    enunciado: html`
      <p>
        O melhor jeito de entender um confundidor é fabricar um. Simule 5.000 clientes de um plano premium que soma R$&nbsp;10
        ao gasto. Quem tem renda maior assina mais e também gasta mais. Use o gerador <code>r</code>, que já existe, e crie
        os arrays:
      </p>
      <ul>
        <li><strong><code>renda</code></strong>: normal, com média 0 e desvio 1;</li>
        <li>
          <strong><code>premium</code></strong>: 1 com probabilidade 1 ÷ (1 + e<sup>−2 × renda</sup>), senão 0;
        </li>
        <li>
          <strong><code>gasto</code></strong>: 100 + 30 × renda + 10 × premium, mais um ruído normal de desvio 20.
        </li>
      </ul>
      <p>Depois, estime o efeito de dois jeitos:</p>
      <ul>
        <li><strong><code>ingenua</code></strong>: o gasto médio dos premium menos o dos outros;</li>
        <li>
          <strong><code>ajustada</code></strong>: o coeficiente de <code>premium</code> na regressão de <code>gasto</code> com
          uma coluna de uns, <code>premium</code> e <code>renda</code>, por <code>np.linalg.lstsq</code>.
        </li>
      </ul>
    `,
    setup: py`
      import numpy as np

      r = np.random.RandomState(1)
    `,
    template: 'n = 5000\n',
    dica: 'São três sorteios, nesta ordem: r.normal(size=n) para a renda, r.uniform(size=n) < probabilidade para o premium e r.normal(0, 20, n) para o ruído.',
    solucao: py`
      n = 5000
      renda = r.normal(size=n)
      premium = (r.uniform(size=n) < 1 / (1 + np.exp(-2 * renda))).astype(int)
      gasto = 100 + 30 * renda + 10 * premium + r.normal(0, 20, n)

      ingenua = gasto[premium == 1].mean() - gasto[premium == 0].mean()
      X = np.column_stack([np.ones(n), premium, renda])
      ajustada = np.linalg.lstsq(X, gasto, rcond=None)[0][1]
      print(f'ingênua {ingenua:.2f}, ajustada {ajustada:.2f}')
    `,
    verificacao: py`
      import numpy as _np

      def _renda_a_mais():
          assina = _np.asarray(premium) == 1
          return _np.asarray(renda)[assina].mean() - _np.asarray(renda)[~assina].mean()

      _checar('5.000 clientes', lambda: len(gasto) == len(premium) == len(renda) == 5000)
      _checar('quem é premium tem renda maior', lambda: _renda_a_mais() > 0.8)
      _checar('a ingênua passa de 40', lambda: ingenua > 40)
      _checar('a ajustada fica a menos de 3 do efeito de 10', lambda: abs(ajustada - 10) < 3)
      _checar('ingenua confere',
              lambda: abs(ingenua - _np.polyfit(_np.asarray(premium, dtype=float), gasto, 1)[0]) < 0.01)
      _checar('ajustada confere',
              lambda: abs(ajustada - _np.linalg.lstsq(_np.column_stack([_np.ones(5000), premium, renda]), gasto, rcond=None)[0][1])
              < 0.01)
      _checar('premium é sorteado cliente a cliente',
              lambda: _np.max(_np.asarray(renda)[_np.asarray(premium) == 0])
              > _np.min(_np.asarray(renda)[_np.asarray(premium) == 1]) + 1)
      _checar('o ruído de gasto tem desvio 20',
              lambda: 18 < _np.std(_np.asarray(gasto) - 30 * _np.asarray(renda) - 10 * _np.asarray(premium)) < 22)
    `,
  },
  {
    id: 'icl-03',
    titulo: 'Diferença em diferenças como regressão',
    enunciado: html`
      <p>
        A tabela <code>p</code> tem as <code>vendas</code> de 30 lojas em 10 semanas. <code>adotou</code> vale 1 nas lojas
        que mudaram o layout, e <code>depois</code>, 1 da semana 5 em diante. O efeito verdadeiro é 12. Escreva a diferença
        em diferenças de dois jeitos:
      </p>
      <ul>
        <li><strong><code>did_medias(p)</code></strong>: com as quatro médias dos grupos;</li>
        <li>
          <strong><code>did_regressao(p)</code></strong>: o coeficiente de adotou × depois na regressão de
          <code>vendas</code> com uma coluna de uns, <code>adotou</code>, <code>depois</code> e adotou × depois, por
          <code>np.linalg.lstsq</code>.
        </li>
      </ul>
      <p>
        Os dois têm que dar o mesmo número. A regressão vale a pena porque nela cabem outras variáveis e o erro padrão.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      p = pd.DataFrame({'loja': np.repeat(np.arange(30), 10), 'semana': np.tile(np.arange(10), 30)})
      p['adotou'] = (p['loja'] < 10).astype(int)
      p['depois'] = (p['semana'] >= 5).astype(int)
      p['vendas'] = (400 + 80 * p['adotou'] + 4 * p['semana'] + 12 * p['adotou'] * p['depois']
                     + np.random.RandomState(3).normal(0, 4, 300))
    `,
    template: py`
      def did_medias(p):
          pass

      def did_regressao(p):
          pass

      print(did_medias(p), did_regressao(p))
    `,
    dica: "As médias saem de p.groupby(['adotou', 'depois'])['vendas'].mean(). A matriz da regressão tem quatro colunas, e a última é p['adotou'] * p['depois'].",
    solucao: py`
      def did_medias(p):
          m = p.groupby(['adotou', 'depois'])['vendas'].mean()
          return (m[1, 1] - m[1, 0]) - (m[0, 1] - m[0, 0])

      def did_regressao(p):
          X = np.column_stack([np.ones(len(p)), p['adotou'], p['depois'], p['adotou'] * p['depois']])
          return np.linalg.lstsq(X, p['vendas'], rcond=None)[0][3]

      print(did_medias(p), did_regressao(p))
    `,
    verificacao: py`
      def _com_mais_5():
          return p.assign(vendas=p['vendas'] + 5 * p['adotou'] * p['depois'])

      _checar('os dois jeitos dão o mesmo número', lambda: abs(did_medias(p) - did_regressao(p)) < 1e-8)
      _checar('perto do efeito verdadeiro de 12', lambda: abs(did_medias(p) - 12) < 3)
      _checar('funciona em outro painel',
              lambda: abs(did_medias(_com_mais_5()) - did_medias(p) - 5) < 1e-8)
    `,
  },
]);
