/*
 * Assembles a guided Python project on retraining pipelines, exporting whatever `montarProjeto`
 * returns for eight ordered steps. The TypeScript here only builds text: the setup, starter code,
 * solutions and checks are Python source held in `py` templates. Figures in `medidas` are
 * serialized with `JSON.stringify` into `REF_MEDIDAS`, whose output must also be a valid Python
 * literal, so a `true`, `false` or `null` added there would break the checks that embed it. Those
 * checks compare a student's results with the figures within small tolerances, so changing the
 * simulation or a solution means measuring `medidas` again. Later steps reuse names defined by
 * earlier ones, so their order matters.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo cita do projeto. As checagens conferem o estudante pelos mesmos números. */
export const medidas = {
  refeitos: { c: 3, janela: 5, dados: 7 },
  portoes: {
    absoluto: { falhaAToa: 0.302, deixaPassar: 0.017 },
    relativo: { falhaAToa: 0.014, deixaPassar: 0.013 },
  },
  /** A acurácia do modelo em uso, do mês 3 ao 23. */
  acuracias: {
    nunca: [
      0.799, 0.786, 0.784, 0.78, 0.754, 0.76, 0.75, 0.754, 0.742, 0.685, 0.714, 0.639, 0.623, 0.617, 0.614,
      0.62, 0.606, 0.589, 0.586, 0.589, 0.591,
    ],
    mensal: [
      0.799, 0.801, 0.796, 0.803, 0.805, 0.821, 0.812, 0.774, 0.761, 0.747, 0.833, 0.775, 0.822, 0.863, 0.867,
      0.884, 0.891, 0.895, 0.901, 0.886, 0.901,
    ],
    gatilho: [
      0.799, 0.786, 0.784, 0.78, 0.754, 0.821, 0.815, 0.816, 0.816, 0.788, 0.833, 0.767, 0.822, 0.825, 0.826,
      0.814, 0.826, 0.835, 0.835, 0.823, 0.828,
    ],
  },
  politicas: {
    nunca: { retreinos: 0, media: 0.685, valor: 2_157_075 },
    mensal: { retreinos: 20, media: 0.83, valor: 2_575_850 },
    gatilho: { retreinos: 3, media: 0.809, valor: 2_542_575 },
    'mensal validado': { retreinos: 17, media: 0.838, valor: 2_606_000 },
    'gatilho validado': { retreinos: 3, media: 0.809, valor: 2_542_575 },
  },
  /** Com o último mês, os 3 últimos, os 6 últimos e todo o histórico. */
  janelas: {
    media: [0.8354, 0.8376, 0.8332, 0.7663],
    depoisDoSalto: [0.8845, 0.822, 0.788, 0.7285],
    /** No mês 10, o modelo que só viu o mês 9. */
    soOMes9: 0.51,
  },
  /** A fração de positivos, do mês 0 ao 23. */
  positivos: [
    0.503, 0.492, 0.49, 0.49, 0.522, 0.529, 0.497, 0.482, 0.501, 0.101, 0.501, 0.488, 0.513, 0.48, 0.489,
    0.492, 0.51, 0.505, 0.492, 0.547, 0.535, 0.502, 0.511, 0.502,
  ],
  referencia: 0.495,
  estrago: { sem: 0.7607, com: 0.8143 },
};

/**
 * Python that the steps build on. `_mes` draws features, then labels, then the corruption mask
 * from one generator keyed by month, so reordering or adding draws shifts the figures in
 * `medidas`. Weights drift by `0.06 * m * _GIRO`, and from month 14 onward `1.6 * _SALTO` stays
 * added. Only `dados_do_mes` corrupts month 9: about 80% of its positives become 0, taking the
 * rate from near 0.5 to 0.101. `acuracia` calls `_mes` without corruption and with 2000 rows, so a
 * model trained on bad labels is still scored on correct ones, which is what makes the damage
 * visible.
 */
const SETUP = py`
  import hashlib
  import json
  import math
  import zlib

  import numpy as np
  from sklearn.linear_model import LogisticRegression

  ${RNG}

  PASSOS = {
      'extrair': {'depende': [], 'versao': 'e1', 'params': {'tabela': 'clientes'}},
      'validar': {'depende': ['extrair'], 'versao': 'v3', 'params': {'max_nulos': 0.05}},
      'features': {'depende': ['validar'], 'versao': 'f7', 'params': {'janela_dias': 90}},
      'dividir': {'depende': ['features'], 'versao': 'd1', 'params': {'frac_teste': 0.2}},
      'treinar': {'depende': ['dividir'], 'versao': 't4', 'params': {'C': 1.0}},
      'avaliar': {'depende': ['treinar', 'dividir'], 'versao': 'a2', 'params': {'metrica': 'auc'}},
      'registrar': {'depende': ['avaliar', 'treinar'], 'versao': 'r1', 'params': {}},
  }
  DADOS_BRUTOS = 'snapshot-2026-10-31'

  def auc_no_ci(delta, semente):
      """A AUC que o CI mede num candidato cuja AUC real é a do campeão, 0,862, mais delta."""
      # Com float, 0 e 0.0 sorteiam o mesmo ruído.
      return 0.862 + delta + 0.004 * _rng('ci', float(delta), semente).randn()

  _D = 8
  _BASE, _GIRO, _SALTO = (_rng(nome).randn(_D) for nome in ('w0', 'giro', 'salto'))

  def _mes(m, n=1000, corrompido=False):
      """Um mês de dados. Os pesos das features mudam um pouco todo mês, e de uma vez no mês 14."""
      r = _rng('mes', m)
      w = _BASE + 0.06 * m * _GIRO + (1.6 * _SALTO if m >= 14 else 0)
      X = r.randn(n, _D)
      y = (r.rand(n) < 1 / (1 + np.exp(-0.9 * (X @ w)))).astype(int)
      if corrompido:
          y[r.rand(n) < 0.8] = 0
      return X, y

  _MES_CORROMPIDO = 9

  def dados_do_mes(m):
      """X e y do mês, como a extração os entrega."""
      return _mes(m, corrompido=m == _MES_CORROMPIDO)

  def treinar(Xs, ys):
      """Uma regressão logística ajustada nos meses dados, empilhados."""
      return LogisticRegression(max_iter=1000).fit(np.vstack(Xs), np.concatenate(ys))

  def acuracia(modelo, m):
      """O acerto do modelo no tráfego do mês, rotulado depois."""
      X, y = _mes(m, n=2000)
      return float(np.mean(modelo.predict(X) == y))

  # Para as checagens: os nomes de cima são do estudante, que pode dar outro uso a eles.
  _dados_do_mes, _treinar, _acuracia = dados_do_mes, treinar, acuracia

  CUSTO_RETREINO = 2000   # R$: revisão, máquina e deploy
  VALOR_PONTO_MES = 1500  # R$: um ponto de acurácia durante um mês
`;

/** A margem de uma acurácia deixa passar as poucas previsões que mudam de um computador para outro. */
const REF_MEDIDAS = py`
  ${REF}
  _medidas = ${JSON.stringify(medidas)}
  _batem = lambda a, b, tol=0.003: len(a) == len(b) and all(_perto(x, y, tol) for x, y in zip(a, b))
`;

/**
 * Step order carries dependencies: `simular` from step 4 takes the `validar` written in step 6,
 * which also reads `MESES` from step 5, and step 8 calls `validar` again. Accuracy lists start at
 * month 3, so month m sits at index m - 3 and months 10 to 12 are `[7:10]`. Monthly retraining
 * runs after months 3 to 22, giving 20; month 9 falls in the windows ending at 9, 10 and 11, so
 * validation leaves 17. A rejected window keeps both the model and its reference. In `valor`,
 * accuracies 0.8 and 0.9 with 3 retrainings give 255,000 - 6,000 = 249,000.
 */
export default montarProjeto({
  prefixo: 'ppip',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O pipeline é um grafo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma loja prevê quais clientes vão comprar, e alguém retreina o modelo à mão quando se
          lembra. Você vai montar o pipeline que faz isso sozinho, e pô-lo à prova em 24 meses, do 0 ao 23. O comportamento
          dos clientes muda um pouco todo mês: é o drift. No mês 14, um produto novo muda de uma vez quem compra. E no mês 9 a
          extração perde 80% dos rótulos positivos, sem avisar ninguém. Os dados e o drift são simulados.
        </p>
        <p>
          <strong>Esta etapa:</strong> em que ordem os passos rodam? O dicionário <code>PASSOS</code> leva o nome de cada passo
          a outro dicionário, em que <code>'depende'</code> é a lista dos passos que têm de rodar antes. Crie:
        </p>
        <ul>
          <li>
            <strong><code>ordem(passos)</code></strong>: devolve a lista dos nomes na ordem de execução. A cada volta, entre os
            passos que faltam e cujas dependências já rodaram, pegue o primeiro em ordem alfabética. Se faltam passos e nenhum
            está pronto, levante <code>ValueError('ciclo')</code>;
          </li>
          <li><strong><code>ORDEM</code></strong>: a ordem de <code>PASSOS</code>;</li>
          <li>
            <strong><code>abaixo(passos, nome)</code></strong>: devolve o conjunto (<code>set</code>) dos passos que dependem de
            <code>nome</code>, diretamente ou por meio de outros. O próprio <code>nome</code> fica de fora.
          </li>
        </ul>
        <p>As duas funções devem servir a qualquer dicionário como esse, com os passos escritos em qualquer ordem.</p>
      `,
      esqueleto: py`
        for nome, passo in PASSOS.items():
            print(nome, 'depende de', passo['depende'])
      `,
      codigo: py`
        def ordem(passos):
            feitos = []
            while len(feitos) < len(passos):
                prontos = [nome for nome, passo in passos.items()
                           if nome not in feitos and all(d in feitos for d in passo['depende'])]
                if not prontos:
                    raise ValueError('ciclo')
                feitos.append(min(prontos))
            return feitos

        def abaixo(passos, nome):
            achados = set()
            while True:
                novos = {outro for outro, passo in passos.items()
                         if any(d == nome or d in achados for d in passo['depende'])} - achados
                if not novos:
                    return achados
                achados |= novos

        ORDEM = ordem(PASSOS)
        print(ORDEM)
        print('abaixo de dividir:', sorted(abaixo(PASSOS, 'dividir')))
      `,
      dica: 'Em ordem, refaça a lista dos prontos a cada passo que entra. Em abaixo, aumente o conjunto até que uma volta inteira não acrescente ninguém.',
      verificacao: py`
        ${REF}
        _grafo = lambda **deps: {n: {'depende': list(d), 'versao': '1', 'params': {}} for n, d in deps.items()}

        def _ciclo():
            try:
                ordem(_grafo(a='b', b='a'))
            except ValueError:
                return True
            return False

        _checar('a ordem respeita as dependências',
                lambda: all(ORDEM.index(d) < ORDEM.index(n) for n in PASSOS for d in PASSOS[n]['depende']))
        _checar('a ordem é a esperada',
                lambda: list(ORDEM) == ['extrair', 'validar', 'features', 'dividir', 'treinar', 'avaliar', 'registrar'])
        _checar('um ciclo é detectado', _ciclo)
        _checar('abaixo de dividir: treinar, avaliar e registrar',
                lambda: set(abaixo(PASSOS, 'dividir')) == {'treinar', 'avaliar', 'registrar'})
        _outro = lambda: _grafo(e='cd', c='a', d='', a='b', b='')
        _checar('ordem confere em outro grafo: a cada volta, roda só o primeiro dos prontos em ordem alfabética',
                lambda: list(ordem(_outro())) == list('bacde'))
        _checar('abaixo confere em outro grafo, com os passos escritos fora de ordem',
                lambda: [set(abaixo(_outro(), n)) for n in 'bde'] == [set('ace'), {'e'}, set()])
      `,
    },
    {
      titulo: 'Cache: só refazer o que mudou',
      enunciado: html`
        <p>
          Um passo pode reaproveitar a saída da última execução se nada do que entra nele mudou. Para saber, cada passo ganha
          uma chave: o hash de uma lista de quatro itens, nesta ordem.
        </p>
        <ol>
          <li>A <code>'versao'</code> do código do passo.</li>
          <li>O dicionário <code>'params'</code>.</li>
          <li>A lista das chaves das dependências, na ordem de <code>'depende'</code>.</li>
          <li><code>dados</code>, o nome da cópia dos dados brutos, no passo <code>'extrair'</code>; nos outros, <code>None</code>.</li>
        </ol>
        <p>
          Faça <code>texto = json.dumps(lista, sort_keys=True)</code>. A chave são os 10 primeiros caracteres de
          <code>hashlib.sha256(texto.encode()).hexdigest()</code>. Se criar uma função auxiliar, chame-a de
          <code>sha10</code>, por exemplo, e não de <code>hash</code>, que já é uma função do Python. Crie:
        </p>
        <ul>
          <li><strong><code>chaves(passos, dados)</code></strong>: devolve um dicionário do nome de cada passo para a sua chave;</li>
          <li>
            <strong><code>refazer(antes, depois)</code></strong>: recebe dois desses dicionários e devolve a lista dos passos
            cuja chave mudou, na ordem de <code>ORDEM</code>;
          </li>
          <li><strong><code>CHAVES</code></strong>: as chaves de <code>PASSOS</code> com <code>DADOS_BRUTOS</code>;</li>
          <li>
            <strong><code>refeitos</code></strong>: um dicionário com a lista do que cada mudança refaz, sempre a partir de
            <code>CHAVES</code>. Em <code>'C do modelo'</code>, o parâmetro <code>C</code> de <code>treinar</code> vira 0,5. Em
            <code>'janela das features'</code>, o <code>janela_dias</code> de <code>features</code> vira 60. Em
            <code>'dados novos'</code>, os passos são os mesmos, e os dados, <code>'snapshot-2026-11-30'</code>.
          </li>
        </ul>
        <p>
          Não altere <code>PASSOS</code>. Faça cada mudança numa cópia profunda, como <code>json.loads(json.dumps(PASSOS))</code>.
        </p>
      `,
      esqueleto: py`
        CHAVES = None
      `,
      codigo: py`
        def chaves(passos, dados):
            prontas = {}
            for nome in ordem(passos):
                passo = passos[nome]
                entradas = [passo['versao'], passo['params'], [prontas[d] for d in passo['depende']],
                            dados if nome == 'extrair' else None]
                texto = json.dumps(entradas, sort_keys=True)
                prontas[nome] = hashlib.sha256(texto.encode()).hexdigest()[:10]
            return prontas

        def refazer(antes, depois):
            return [nome for nome in ORDEM if antes[nome] != depois[nome]]

        def passos_com(nome, **params):
            copia = json.loads(json.dumps(PASSOS))
            copia[nome]['params'].update(params)
            return copia

        CHAVES = chaves(PASSOS, DADOS_BRUTOS)
        refeitos = {
            'C do modelo': refazer(CHAVES, chaves(passos_com('treinar', C=0.5), DADOS_BRUTOS)),
            'janela das features': refazer(CHAVES, chaves(passos_com('features', janela_dias=60), DADOS_BRUTOS)),
            'dados novos': refazer(CHAVES, chaves(PASSOS, 'snapshot-2026-11-30')),
        }
        print(CHAVES)
        for mudanca, nomes in refeitos.items():
            print(f'{mudanca}: {nomes}')
      `,
      dica: 'Percorra ordem(passos): quando chega a vez de um passo, as chaves das dependências dele já estão calculadas.',
      verificacao: py`
        ${REF}
        _checar('sem mudança, nada é refeito', lambda: list(refazer(CHAVES, chaves(PASSOS, DADOS_BRUTOS))) == [])
        _checar('mudar o C refaz só treinar, avaliar e registrar',
                lambda: list(refeitos['C do modelo']) == ['treinar', 'avaliar', 'registrar'])
        _checar('mudar a janela refaz das features em diante',
                lambda: list(refeitos['janela das features']) == ['features', 'dividir', 'treinar', 'avaliar', 'registrar'])
        _checar('dados novos refazem tudo', lambda: list(refeitos['dados novos']) == ORDEM)

        def _chave_esperada(passos, nome):
            p = passos[nome]
            itens = [p['versao'], p['params'], [_chave_esperada(passos, d) for d in p['depende']],
                     DADOS_BRUTOS if nome == 'extrair' else None]
            return hashlib.sha256(json.dumps(itens, sort_keys=True).encode()).hexdigest()[:10]

        _chaves_esperadas = lambda passos: {nome: _chave_esperada(passos, nome) for nome in passos}
        _outros = {**PASSOS, 'avaliar': {**PASSOS['avaliar'], 'versao': 'a3', 'params': {'metrica': 'auc', 'folds': 5}}}
        _checar('CHAVES confere: cada chave é o hash dos quatro itens', lambda: CHAVES == _chaves_esperadas(PASSOS))
        _checar('chaves e refazer conferem com outra versão de avaliar, de dois parâmetros',
                lambda: chaves(_outros, DADOS_BRUTOS) == _chaves_esperadas(_outros)
                and list(refazer(_chaves_esperadas(PASSOS), _chaves_esperadas(_outros))) == ['avaliar', 'registrar'])
      `,
    },
    {
      titulo: 'O portão do CI que falha à toa',
      enunciado: html`
        <p>
          A cada mudança no código, o CI treina um candidato e mede a AUC dele. O campeão, o modelo em produção, tem 0,862. A
          função <code>auc_no_ci(delta, semente)</code> simula essa medição para um candidato de AUC real 0,862 +
          <code>delta</code>. A semente mexe no resultado, com desvio padrão de 0,004. Compare dois portões em 1.000
          execuções, com <code>i</code> de 0 a 999:
        </p>
        <ul>
          <li><code>'absoluto'</code>: usa a semente <code>i</code> e aprova se a AUC é pelo menos 0,860;</li>
          <li>
            <code>'relativo'</code>: usa as sementes <code>3 * i</code>, <code>3 * i + 1</code> e <code>3 * i + 2</code> e
            aprova se a média das três AUCs é pelo menos a do campeão menos 0,005.
          </li>
        </ul>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>taxa_aprovacao(portao, delta)</code></strong>: a fração, de 0 a 1, das execuções que o portão com esse
            nome aprova;
          </li>
          <li>
            <strong><code>falha_a_toa</code></strong>: um dicionário do nome de cada portão para a fração em que ele
            <em>reprova</em> um candidato idêntico ao campeão (<code>delta</code> 0.0);
          </li>
          <li>
            <strong><code>deixa_passar</code></strong>: outro, com a fração em que ele <em>aprova</em> um candidato um ponto pior
            (<code>delta</code> -0.01).
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def taxa_aprovacao(portao, delta):
            def aprova(i):
                if portao == 'absoluto':
                    return auc_no_ci(delta, i) >= 0.860
                return sum(auc_no_ci(delta, 3 * i + j) for j in range(3)) / 3 >= 0.862 - 0.005
            return sum(aprova(i) for i in range(1000)) / 1000

        PORTOES = ['absoluto', 'relativo']
        falha_a_toa = {portao: 1 - taxa_aprovacao(portao, 0.0) for portao in PORTOES}
        deixa_passar = {portao: taxa_aprovacao(portao, -0.01) for portao in PORTOES}
        for portao in PORTOES:
            print(f'{portao}: falha à toa {falha_a_toa[portao]:.1%}, deixa passar {deixa_passar[portao]:.1%}')
      `,
      dica: 'Conte as aprovações e divida por 1000. Falhar à toa é o complemento: 1 menos a taxa de aprovação do candidato idêntico.',
      verificacao: py`
        ${REF_MEDIDAS}
        _checar('o portão absoluto reprova o mesmo modelo em mais de 20% das vezes', lambda: falha_a_toa['absoluto'] > 0.2)
        _checar('o relativo, em menos de 3%', lambda: falha_a_toa['relativo'] < 0.03)
        _checar('e o relativo deixa passar menos regressões de 1 ponto',
                lambda: deixa_passar['relativo'] < deixa_passar['absoluto'])
        _checar('falha_a_toa e deixa_passar conferem, com as sementes do enunciado',
                lambda: all(_batem([falha_a_toa[p], deixa_passar[p]], [t['falhaAToa'], t['deixaPassar']], 0.0015)
                            for p, t in _medidas['portoes'].items()))
        _checar('taxa_aprovacao confere com um candidato meio ponto pior',
                lambda: _perto(taxa_aprovacao('absoluto', -0.005), 0.223, 0.0015))
      `,
    },
    {
      titulo: 'Retreinar com o drift',
      enunciado: html`
        <p>
          Agora o tempo passa. <code>dados_do_mes(m)</code> devolve o par <code>(X, y)</code> do mês, do jeito que a extração o
          entrega, inclusive o do mês 9. <code>treinar(Xs, ys)</code> recebe a lista dos X e a lista dos y de alguns meses e
          devolve um modelo. <code>acuracia(modelo, m)</code> mede o modelo no tráfego do mês, de 0 a 1.
        </p>
        <p>
          Escreva <strong><code>simular(politica)</code></strong>. O primeiro modelo treina com os meses 0, 1 e 2. Depois, para
          cada mês m de 3 a 23:
        </p>
        <ol>
          <li>
            Meça e guarde a acurácia do modelo em uso no mês m. Se é o primeiro mês de uso desse modelo, ela vira a referência
            dele.
          </li>
          <li>
            Decida. A política <code>'nunca'</code> não retreina, e a <code>'mensal'</code> retreina sempre. A
            <code>'gatilho'</code> retreina se a acurácia do mês é menor que a referência menos 0,03.
          </li>
          <li>
            Se for o caso, treine com os meses m − 2, m − 1 e m. O modelo novo entra no mês seguinte, ainda sem referência. No
            mês 23 ninguém retreina: o modelo não seria usado.
          </li>
        </ol>
        <p>
          A função devolve <code>{'acuracias': …, 'retreinos': …}</code>, com a lista das 21 acurácias e o número de retreinos,
          sem contar o primeiro treino. Crie <strong><code>resultado</code></strong>, um dicionário de cada uma das três
          políticas para o que <code>simular</code> devolve.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def simular(politica, validar=None):
            modelo = treinar(*zip(*[dados_do_mes(m) for m in range(3)]))
            referencia, acuracias, retreinos = None, [], 0
            for m in range(3, 24):
                acerto = acuracia(modelo, m)
                acuracias.append(acerto)
                if referencia is None:
                    referencia = acerto
                quer = politica == 'mensal' or (politica == 'gatilho' and acerto < referencia - 0.03)
                if not quer or m == 23:
                    continue
                janela = [dados_do_mes(k) for k in range(m - 2, m + 1)]
                # Com uma função validar (etapa 6), um mês reprovado cancela o retreino.
                if validar is None or all(validar(X, y) for X, y in janela):
                    modelo, referencia = treinar(*zip(*janela)), None
                    retreinos += 1
            return {'acuracias': acuracias, 'retreinos': retreinos}

        resultado = {politica: simular(politica) for politica in ['nunca', 'mensal', 'gatilho']}
        for politica, r in resultado.items():
            print(f"{politica}: {r['retreinos']} retreinos, média {np.mean(r['acuracias']):.4f}")
            print([round(a, 3) for a in r['acuracias']])
      `,
      dica: 'Meça antes de retreinar, e volte a referência para None a cada retreino. Xs, ys = zip(*pares) separa uma lista de pares (X, y).',
      verificacao: py`
        ${REF_MEDIDAS}
        _de = lambda politica: resultado[politica]['acuracias']
        _checar('são 21 meses avaliados', lambda: all(len(_de(p)) == 21 for p in _medidas['acuracias']))
        _checar('sem retreino, a acurácia média fica mais de 10 pontos abaixo da mensal',
                lambda: np.mean(_de('mensal')) - np.mean(_de('nunca')) > 0.10)
        _checar('o gatilho retreina bem menos que o mensal',
                lambda: resultado['gatilho']['retreinos'] < resultado['mensal']['retreinos'] / 2)
        _checar('depois do salto do mês 14, o nunca despenca', lambda: _de('nunca')[14 - 3] < _de('nunca')[13 - 3] - 0.05)
        _checar('o número de retreinos confere nas três políticas',
                lambda: all(resultado[p]['retreinos'] == _medidas['politicas'][p]['retreinos'] for p in _medidas['acuracias']))
        _checar('as acurácias conferem, mês a mês, nas três políticas',
                lambda: all(_batem(_de(p), certas) for p, certas in _medidas['acuracias'].items()))
      `,
    },
    {
      titulo: 'A janela de treino',
      enunciado: html`
        <p>
          Os 3 meses da etapa anterior foram um palpite. Mais meses dão mais exemplos, só que de um mundo que já mudou. Compare
          quatro janelas. Com k igual a <code>1</code>, <code>3</code> ou <code>6</code>, o modelo do fim do mês m treina com
          <code>dados_do_mes</code> de m − k + 1 a m. Com <code>'tudo'</code>, de 0 a m. Ele é sempre medido no mês seguinte,
          m + 1. Crie dois dicionários com essas quatro chaves:
        </p>
        <ul>
          <li><strong><code>por_janela</code></strong>: a média das 17 acurácias, com m de 6 a 22;</li>
          <li><strong><code>depois_do_salto</code></strong>: a acurácia no mês 15 do modelo treinado até o mês 14.</li>
        </ul>
        <p>
          Três das médias vão quase empatar. Antes de concluir que tanto faz, veja o que acontece com a janela de 1 mês quando
          m é 9.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        MESES = [dados_do_mes(m) for m in range(24)]

        def no_mes_seguinte(k, m):
            inicio = 0 if k == 'tudo' else max(0, m - k + 1)
            return acuracia(treinar(*zip(*MESES[inicio:m + 1])), m + 1)

        JANELAS = [1, 3, 6, 'tudo']
        mes_a_mes = {k: {m: no_mes_seguinte(k, m) for m in range(6, 23)} for k in JANELAS}
        por_janela = {k: float(np.mean(list(mes_a_mes[k].values()))) for k in JANELAS}
        depois_do_salto = {k: mes_a_mes[k][14] for k in JANELAS}
        for k in JANELAS:
            print(f'janela {k}: média {por_janela[k]:.4f}, mês 15 {depois_do_salto[k]:.4f}, mês 10 {mes_a_mes[k][9]:.4f}')
      `,
      dica: 'Uma só função de (k, m), que treina na janela e mede em m + 1, serve aos dois dicionários.',
      verificacao: py`
        ${REF_MEDIDAS}
        _em_ordem = lambda valores: [valores[k] for k in (1, 3, 6, 'tudo')]
        _checar('treinar com tudo é a pior janela', lambda: por_janela['tudo'] == min(_em_ordem(por_janela)))
        _checar('logo depois do salto, a janela curta se recupera mais rápido',
                lambda: depois_do_salto[1] > depois_do_salto['tudo'] + 0.05)
        _checar('por_janela confere nas quatro janelas',
                lambda: _batem(_em_ordem(por_janela), _medidas['janelas']['media'], 0.001))
        _checar('depois_do_salto confere nas quatro janelas',
                lambda: _batem(_em_ordem(depois_do_salto), _medidas['janelas']['depoisDoSalto']))
      `,
    },
    {
      titulo: 'Validar os dados antes de retreinar',
      enunciado: html`
        <p>
          O retreino mensal aprendeu o mês 9 sem reclamar. Ponha um portão antes do treino. <code>REF_POS</code> é a fração de
          positivos dos meses 0 a 2, e serve de referência. Crie:
        </p>
        <ul>
          <li>
            <strong><code>validar(X, y, ref=0.5, tol=0.08)</code></strong>: verdadeiro se a fração de positivos de
            <code>y</code> está a no máximo <code>tol</code> de <code>ref</code>, para cima ou para baixo, e <code>X</code> não
            tem nenhum NaN. Ponha <code>REF_POS</code> no lugar do 0.5, como valor padrão. Uma distância igual a <code>tol</code>
            passa: compare com <code>tol + 1e-9</code>, porque no computador <code>0.5 - 0.42</code> dá um pouco mais que 0,08;
          </li>
          <li>
            <strong><code>taxa_positivos</code></strong>: um dicionário de cada mês, de 0 a 23, para a fração de positivos de
            <code>dados_do_mes</code>;
          </li>
          <li>
            <strong><code>com_validacao</code></strong>: a simulação da política <code>'mensal'</code> com o portão. O
            <code>simular</code> que já está no editor recebe a função no argumento <code>validar</code>, e pula o retreino se
            ela reprova algum dos três meses;
          </li>
          <li>
            <strong><code>estrago</code></strong>: <code>{'sem': …, 'com': …}</code>, a acurácia média dos meses 10 a 12 em
            <code>resultado['mensal']</code> e em <code>com_validacao</code>. Lembre que a lista de acurácias começa no mês 3.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          REF_POS = float(np.mean([dados_do_mes(m)[1] for m in range(3)]))
        `,
        py`
          def validar(X, y, ref=REF_POS, tol=0.08):
              return bool(abs(np.mean(y) - ref) <= tol + 1e-9 and not np.isnan(X).any())

          taxa_positivos = {m: float(y.mean()) for m, (_, y) in enumerate(MESES)}
          com_validacao = simular('mensal', validar)
          estrago = {'sem': float(np.mean(resultado['mensal']['acuracias'][7:10])),
                     'com': float(np.mean(com_validacao['acuracias'][7:10]))}
          print(f'referência: {REF_POS:.3f}')
          print({m: round(taxa, 3) for m, taxa in taxa_positivos.items()})
          print('retreinos com validação:', com_validacao['retreinos'])
          print(f"meses 10 a 12: {estrago['sem']:.4f} sem validar, {estrago['com']:.4f} validando")
        `,
      ),
      dica: 'A média de y é a fração de positivos, e np.isnan(X).any() acha um NaN. Os meses 10 a 12 são a fatia [7:10].',
      verificacao: py`
        ${REF_MEDIDAS}
        _checar('só o mês 9 é barrado', lambda: [m for m in range(24) if not validar(*_dados_do_mes(m))] == [9])
        _checar('sem validar, os meses 10 a 12 perdem mais de 3 pontos', lambda: estrago['com'] - estrago['sem'] > 0.03)
        _checar('com a validação, o pipeline pula 3 retreinos',
                lambda: com_validacao['retreinos'] == resultado['mensal']['retreinos'] - 3)

        def _passa(positivos, ref=0.5, tol=0.08, ultimo=0.0):
            X = np.zeros((100, 8))
            X[-1, -1] = ultimo
            return bool(validar(X, (np.arange(100) < positivos).astype(int), ref, tol))

        _checar('validar confere nas bordas: com 0,5 ± 0,08, passam 42% e 58%, e não 41% nem 59%',
                lambda: [_passa(p) for p in (41, 42, 58, 59)] == [False, True, True, False])
        _checar('validar usa o ref e o tol que recebe', lambda: _passa(11, 0.1, 0.02) and not _passa(15, 0.1, 0.02))
        _checar('um NaN em X barra o mês', lambda: not _passa(50, ultimo=np.nan))
        _checar('taxa_positivos confere nos 24 meses',
                lambda: _batem([taxa_positivos[m] for m in range(24)], _medidas['positivos'], 0.001))
        _checar('estrago confere: são as médias dos meses 10, 11 e 12',
                lambda: all(_perto(estrago[caso], media, 0.002) for caso, media in _medidas['estrago'].items()))
      `,
    },
    {
      titulo: 'O retreino se paga?',
      enunciado: html`
        <p>
          A loja quer a resposta em reais. Um ponto de acurácia, 0,01, vale <code>VALOR_PONTO_MES</code> (R$ 1.500) em cada mês.
          Um retreino custa <code>CUSTO_RETREINO</code> (R$ 2.000), entre revisão, máquina e deploy. Crie:
        </p>
        <ul>
          <li>
            <strong><code>valor(r)</code></strong>: para um resultado de <code>simular</code>, a soma das acurácias × 100 × o
            valor do ponto, menos o custo dos retreinos;
          </li>
          <li><strong><code>gatilho_validado</code></strong>: a simulação de <code>'gatilho'</code> com <code>validar</code>;</li>
          <li>
            <strong><code>valores</code></strong>: um dicionário com o valor de cinco políticas, nesta ordem:
            <code>'nunca'</code>, <code>'mensal'</code> e <code>'gatilho'</code>, que estão em <code>resultado</code>,
            <code>'mensal validado'</code>, que é <code>com_validacao</code>, e <code>'gatilho validado'</code>;
          </li>
          <li><strong><code>melhor</code></strong>: a chave do maior valor. No empate, a primeira.</li>
        </ul>
        <p>
          Os dois gatilhos vão empatar. Foi sorte: os retreinos caíram nos meses 7, 12 e 14, e nenhuma dessas janelas tem o mês 9.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def valor(r):
            return sum(r['acuracias']) * 100 * VALOR_PONTO_MES - r['retreinos'] * CUSTO_RETREINO

        gatilho_validado = simular('gatilho', validar)
        politicas = {**resultado, 'mensal validado': com_validacao, 'gatilho validado': gatilho_validado}
        valores = {nome: valor(r) for nome, r in politicas.items()}
        melhor = max(valores, key=valores.get)
        for nome, reais in valores.items():
            print(f'{nome}: R$ {reais:.0f}')
        print('melhor:', melhor)
        print('retreinos do gatilho validado:', gatilho_validado['retreinos'])
      `,
      dica: 'As acurácias vão de 0 a 1, e o × 100 as transforma em pontos. max(valores, key=valores.get) dá a chave do maior valor.',
      verificacao: py`
        ${REF_MEDIDAS}
        _checar('nunca retreinar é o pior', lambda: min(valores, key=valores.get) == 'nunca')
        _checar('validar os dados aumenta o valor do mensal', lambda: valores['mensal validado'] > valores['mensal'])
        _checar('a melhor política tem validação', lambda: 'validado' in melhor)
        _checar('valor confere: dois meses, com 80% e 90%, e 3 retreinos dão R$ 249.000',
                lambda: _perto(valor({'acuracias': [0.8, 0.9], 'retreinos': 3}), 249_000, 1))
        _checar('gatilho_validado confere, mês a mês',
                lambda: _batem(gatilho_validado['acuracias'], _medidas['acuracias']['gatilho']))
        _checar('valores confere nas cinco políticas, e melhor é a de maior valor',
                lambda: all(_perto(valores[nome], p['valor'], 1500) for nome, p in _medidas['politicas'].items())
                and melhor == 'mensal validado')
      `,
    },
    {
      titulo: 'O pipeline como portão de deploy',
      enunciado: html`
        <p>
          Falta o portão da saída: um modelo novo só substitui o campeão se for melhor que ele. Escreva
          <strong><code>executar(m, campeao)</code></strong>, a rodada do fim do mês m. Ela devolve um destes textos:
        </p>
        <ol>
          <li>
            Passe por <code>validar</code> os meses m − 2, m − 1 e m, nesta ordem. No primeiro que falhar, devolva
            <code>'bloqueado: dados do mes K'</code>, com o número desse mês no lugar de K.
          </li>
          <li>
            Treine o candidato com os três meses. Com <code>acuracia</code>, meça o candidato e o campeão no mês m + 1, que
            nenhum dos dois viu. Se a acurácia do candidato é menor que a do campeão mais 0,005, devolva
            <code>'mantem o campeao'</code>.
          </li>
          <li>Senão, devolva <code>'deploy'</code>.</li>
        </ol>
        <p>Crie <strong><code>decisoes</code></strong>, um dicionário com o resultado de três rodadas:</p>
        <ul>
          <li><code>'mes 10'</code>: m = 10, com um campeão treinado nos meses 5 a 7;</li>
          <li><code>'mes 15'</code>: m = 15, com um campeão dos meses 10 a 12, de antes do salto;</li>
          <li><code>'mes 20'</code>: m = 20, com um campeão dos meses 18 a 20, os mesmos do candidato.</li>
        </ul>
        <p>
          Aqui o mês m + 1 já está à mão. Na vida real, é preciso esperar por ele, ou deixar os últimos dias do mês m fora do
          treino e comparar os dois modelos neles.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def modelo_dos_meses(a, b):
            return treinar(*zip(*[dados_do_mes(k) for k in range(a, b + 1)]))

        def executar(m, campeao):
            for k in range(m - 2, m + 1):
                if not validar(*dados_do_mes(k)):
                    return f'bloqueado: dados do mes {k}'
            candidato = modelo_dos_meses(m - 2, m)
            if acuracia(candidato, m + 1) < acuracia(campeao, m + 1) + 0.005:
                return 'mantem o campeao'
            return 'deploy'

        decisoes = {
            'mes 10': executar(10, modelo_dos_meses(5, 7)),
            'mes 15': executar(15, modelo_dos_meses(10, 12)),
            'mes 20': executar(20, modelo_dos_meses(18, 20)),
        }
        for rodada, decisao in decisoes.items():
            print(f'{rodada}: {decisao}')
      `,
      dica: 'Comece por uma função que treina com os meses de a até b, inclusive: ela faz o candidato e os três campeões.',
      verificacao: py`
        ${REF}
        _checar('no mês 10, os dados do mês 9 bloqueiam', lambda: decisoes['mes 10'] == 'bloqueado: dados do mes 9')
        _checar('no mês 15, depois do salto, o candidato vai para produção', lambda: decisoes['mes 15'] == 'deploy')
        _checar('no mês 20, o candidato igual ao campeão não troca', lambda: decisoes['mes 20'] == 'mantem o campeao')
        _campeao = lambda a, b: _treinar(*zip(*[_dados_do_mes(k) for k in range(a, b + 1)]))
        # Só volta ao lugar o nome que virou outra coisa: uma função que o estudante refez é a que executar chama.
        dados_do_mes, treinar, acuracia = (
            f if callable(f) else pronta
            for f, pronta in [(dados_do_mes, _dados_do_mes), (treinar, _treinar), (acuracia, _acuracia)])
        _checar('executar também bloqueia os meses 9 e 11',
                lambda: all(executar(m, _campeao(5, 7)) == 'bloqueado: dados do mes 9' for m in (9, 11)))
        # Nestas rodadas o candidato ganha 1,4 ponto, empata e ganha 0,2. No próprio mês m, as duas primeiras se invertem.
        _checar('executar confere em outras rodadas: o candidato tem de ganhar meio ponto no mês m + 1',
                lambda: [executar(m, _campeao(a, a + 2)) for m, a in [(7, 4), (18, 14), (20, 17)]]
                == ['deploy', 'mantem o campeao', 'mantem o campeao'])
        # No salto, a janela certa empata com ela mesma e vence a anterior. No mês 12, um mês a mais pegaria o 9.
        _checar('o candidato confere: treina com os meses m − 2 a m, sem ver o m + 1',
                lambda: [executar(m, _campeao(a, a + 2)) for m, a in [(14, 12), (14, 11), (12, 5)]]
                == ['mantem o campeao', 'deploy', 'deploy'])
      `,
    },
  ],
});
