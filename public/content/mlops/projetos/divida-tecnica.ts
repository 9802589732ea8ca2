/*
 * Builds an eight-stage Python exercise on the hidden costs of a credit model and exports it
 * through `montarProjeto`. `medidas` holds results that the Python must reproduce: the checks
 * splice them in as literals and compare them with the learner's values within a tolerance.
 * `SETUP` generates seeded synthetic clients and supplies the training and scoring helpers that
 * the stages share. Stages run in order, because later solutions read names that earlier ones
 * create, such as `MODELO`, `uteis` and `ciclo`. `DIVIDA` and `MARGENS` serve the last stage,
 * which gathers earlier results into a before and after report. Changing the generator, a seed or
 * a solution therefore means measuring `medidas` again.
 */
import { continuar, montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo e as checagens citam do projeto. */
export const medidas = {
  clientes: 20_000,
  aucTodas: 0.7825,
  aucEnxuto: 0.7829,
  entrelacamento: {
    aucSemDeclarada: 0.7786,
    rendaAntes: -0.356,
    declaradaAntes: -0.314,
    rendaDepois: -0.576,
    trocadas: 594,
  },
  /** Quantos pontos a AUC cai sem cada feature, da que mais faz falta à que menos faz. */
  quedas: [
    ['score_bureau', 2.84],
    ['uso_limite', 2.71],
    ['atrasos', 2.38],
    ['tempo_cnpj', 1.2],
    ['meses_cliente', 1.1],
    ['autonomo', 0.55],
    ['idade', 0.51],
    ['renda', 0.47],
    ['renda_declarada', 0.4],
    ['n_consultas', 0.37],
    ['tem_imovel', 0.3],
    ['legado_5', 0],
    ['legado_8', 0],
    ['legado_3', 0],
    ['legado_7', 0],
    ['legado_4', 0],
    ['legado_9', 0],
    ['legado_2', 0],
    ['legado_1', -0.01],
    ['legado_6', -0.02],
  ],
  dependencias: {
    todas: { features: 20, fontes: 9, incidentes: 3.24, anoLimpo: 0.037 },
    enxuto: { features: 11, fontes: 6, incidentes: 2.16, anoLimpo: 0.112 },
  },
  quebra: { coeficiente: 0.048, estrago: 0.151, mudou: 0.233 },
  /** Entre os autônomos do teste, menos `geral`, que é a AUC de todos os clientes. */
  cascata: {
    real: 0.201,
    aucSemCorrecao: 0.755,
    correcao: { logit: 1.02, constante: 1.12, porAno: -0.35 },
    sistemas: {
      'A1 + B': { auc: 0.833, previsto: 0.214, aprovados: 0.654, geral: 0.783 },
      'A2 + B': { auc: 0.82, previsto: 0.265, aprovados: 0.579, geral: 0.778 },
      'A2 sozinho': { auc: 0.833, previsto: 0.214, aprovados: 0.654, geral: 0.783 },
    },
  },
  /** Nas versões 1 e 2: o escore médio e quantos clientes recebem a oferta por cada regra. */
  consumidor: { aucV2: 0.7828, escoreMedio: [0.2, 0.43], cru: [6705, 1490], percentil: [4983, 4963] },
  /** `autonomos` é a fração aprovada em cada ciclo; o resto é do último. */
  laco: {
    sem: {
      autonomos: [0.013, 0.019, 0.013, 0.021, 0.022, 0.028],
      outros: 0.787,
      calote: 0.14,
      auc: 0.697,
      bonsRecusados: 942,
    },
    com: {
      autonomos: [0.063, 0.131, 0.209, 0.313, 0.382, 0.437],
      outros: 0.801,
      calote: 0.14,
      auc: 0.743,
      bonsRecusados: 493,
    },
  },
  flags: { mortas: 7, caminhos: [1024, 8], testados: [12, 6] },
} as const;

/**
 * Both sets follow from the `FONTES` table in `SETUP` and the default 3% monthly failure chance.
 * All 20 features come from 9 systems: 12 × 9 × 0.03 = 3.24 incidents a year, and 0.97 to the
 * power 108 ≈ 0.037 is the chance of a year without one. The 11 useful features come from 6
 * systems, giving 2.16 and 0.97 to the power 72 ≈ 0.112. Moving a feature to another source in
 * `FONTES` can change these figures, so they have to be updated together. The report below uses
 * the first three fields and leaves `anoLimpo` out.
 */
const { todas, enxuto } = medidas.dependencias;
/**
 * Turns a pair of client counts, one per model version, into the absolute change in the fraction
 * that gets the offer, which is the unit the Python report uses. With the raw score it gives |6705
 * − 1490| / 20,000 = 0.26075; with the percentile rule, |4983 − 4963| / 20,000 = 0.001. The
 * divisor must equal the size of the test set, which `SETUP` writes separately as 20,000, or the
 * expected values stop matching `np.mean` over the test scores. The parameter is a readonly tuple
 * because `as const` makes the arrays in `medidas` readonly.
 */
const mudancaNaOferta = ([v1, v2]: readonly [number, number]) => Math.abs(v1 - v2) / medidas.clientes;
/** Os dois relatórios da última etapa, na ordem em que a checagem os lê, e a margem de cada linha. */
const DIVIDA = {
  antes: [
    todas.features,
    todas.fontes,
    todas.incidentes,
    medidas.aucTodas,
    medidas.quebra.estrago,
    mudancaNaOferta(medidas.consumidor.cru),
    medidas.laco.sem.autonomos[5],
    medidas.flags.caminhos[0],
  ],
  depois: [
    enxuto.features,
    enxuto.fontes,
    enxuto.incidentes,
    medidas.aucEnxuto,
    0,
    mudancaNaOferta(medidas.consumidor.percentil),
    medidas.laco.com.autonomos[5],
    medidas.flags.caminhos[1],
  ],
};
/**
 * Position matters: entry i is the strict upper bound on the error of row i in both `DIVIDA`
 * lists, and `_linhas` in the last check reads the report keys in that same order. A new row needs
 * an entry in all of these places, or NumPy compares the wrong values or fails on unequal lengths.
 * The 0.1 entries apply to integer counts, so they demand an exact match. The others leave room
 * for the tolerance of the earlier stage plus rounding: AUC is checked there within 2e-4, rounding
 * to 4 places adds up to 5e-5, hence 2.5e-4.
 */
const MARGENS = [0.1, 0.1, 0.006, 2.5e-4, 0.006, 0.002, 0.016, 0.1];

/**
 * Column order is a contract: `FEATURES` takes its order from the keys of `FONTES`, and
 * `column_stack` must match it, since `_colunas` finds columns by position. The order of the
 * random draws matters too, as one generator feeds them all and an extra draw shifts those after
 * it. `renda` and `renda_declarada` are separate noisy readings of `renda_real`, which drives
 * default but is not returned; so dropping one moves weight to the other. `treinar` stores its
 * column list on the pipeline so that `prever` can accept the full matrix. In `auc`, labels [0, 1,
 * 1] with ranks [1, 3, 2] give (5 − 3) / 2 = 1.
 */
const SETUP = py`
  import math
  import zlib

  import numpy as np
  from sklearn.linear_model import LogisticRegression
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler

  def auc(y, escores):
      """A área sob a curva ROC, pela soma dos postos. Supõe escores sem empates."""
      positivos = np.asarray(y) == 1
      n, p = len(positivos), float(positivos.sum())
      postos = np.empty(n)
      postos[np.argsort(escores)] = np.arange(1, n + 1)
      return float((postos[positivos].sum() - p * (p + 1) / 2) / (p * (n - p)))

  ${RNG}

  FONTES = {
      'renda': 'cadastro', 'renda_declarada': 'formulario', 'idade': 'cadastro', 'uso_limite': 'cartoes',
      'atrasos': 'cobranca', 'meses_cliente': 'cadastro', 'score_bureau': 'bureau', 'n_consultas': 'bureau',
      'tem_imovel': 'formulario', 'autonomo': 'cadastro', 'tempo_cnpj': 'receita',
      **{f'legado_{i}': f'legado_{(i - 1) // 3 + 1}' for i in range(1, 10)},
  }
  FEATURES = list(FONTES)

  def clientes(n, semente):
      """(X, y), com as colunas de X na ordem de FEATURES. y = 1: o cliente não pagou."""
      r = _rng('div', semente, n)
      renda_real = np.exp(r.normal(math.log(4.0), 0.5, n))
      renda = renda_real * np.exp(r.normal(0, 0.3, n))
      renda_declarada = renda_real * np.exp(r.normal(0, 0.3, n))
      idade = np.clip(r.normal(42, 11, n), 18, 80)
      uso_limite = r.beta(2, 3, n)
      atrasos = r.poisson(0.6, n).astype(float)
      meses_cliente = r.exponential(36, n)
      score_bureau = r.normal(0, 1, n)
      n_consultas = r.poisson(1.5, n).astype(float)
      tem_imovel = (r.rand(n) < 0.4).astype(float)
      autonomo = (r.rand(n) < 0.15).astype(float)
      tempo_cnpj = autonomo * r.exponential(4, n)
      legado = r.normal(0, 1, (n, 9))  # três com um sinal muito fraco, seis só de ruído
      z = (-1.3 + 2.0 * uso_limite + 12 * np.maximum(uso_limite - 0.75, 0) + 0.6 * atrasos
           - 0.30 * renda_real - 0.025 * (idade - 42) - 0.01 * meses_cliente - 0.5 * score_bureau
           + 0.15 * n_consultas - 0.3 * tem_imovel + autonomo * (1.0 - 0.35 * tempo_cnpj)
           + 0.03 * legado[:, :3].sum(axis=1))
      y = (r.rand(n) < 1 / (1 + np.exp(-z))).astype(int)
      X = np.column_stack([renda, renda_declarada, idade, uso_limite, atrasos, meses_cliente, score_bureau,
                           n_consultas, tem_imovel, autonomo, tempo_cnpj, legado])
      return X, y

  X_TREINO, Y_TREINO = clientes(20_000, 'treino')
  X_TESTE, Y_TESTE = clientes(20_000, 'teste')

  def _colunas(X, nomes):
      return X[:, [FEATURES.index(nome) for nome in nomes]]

  def treinar(colunas, X=X_TREINO, y=Y_TREINO, **kw):
      m = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000, **kw))
      m.colunas = list(colunas)
      return m.fit(_colunas(X, m.colunas), y)

  def prever(m, X):
      return m.predict_proba(_colunas(X, m.colunas))[:, 1]
`;

/**
 * Stages share Python names, so renaming one breaks later solutions and checks: `p_antes` from the
 * first is reused in the third, and `uteis` from the second fixes the columns of most later
 * models. `JSON.stringify` output doubles as Python literals here because the data has only
 * numbers, strings, arrays and objects; a boolean or null would not parse as Python. Units vary:
 * `quedas` is in AUC points, so 2.84 is divided by 100 and compared as 0.0284. In the feedback
 * loop, 5% exploration gives an explored client weight 1 / 0.05 = 20, standing in for the similar
 * refused clients whose labels stay unseen.
 */
export default montarProjeto({
  prefixo: 'pdiv',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Mudar uma coisa muda tudo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> você herdou um modelo de crédito que está no ar há anos. Cada equipe que passou por
          ele deixou alguma coisa: colunas de projetos antigos, um segundo modelo que corrige o primeiro, flags que ninguém
          lembra para que servem. Você vai medir essas dívidas, uma por etapa, e comparar o sistema antes e depois de
          pagá-las.
        </p>
        <p>Já existem, além do <code>np</code>:</p>
        <ul>
          <li>
            <code>clientes(n, semente)</code>: devolve <code>(X, y)</code>. X é um array com as 20 colunas da lista
            <code>FEATURES</code>, nessa ordem, e y = 1 quer dizer que o cliente não pagou;
          </li>
          <li>
            <code>X_TREINO</code>, <code>Y_TREINO</code>, <code>X_TESTE</code> e <code>Y_TESTE</code>: 20.000 clientes de
            treino e 20.000 de teste;
          </li>
          <li><code>FONTES</code>: um dicionário com o sistema de onde vem cada feature;</li>
          <li>
            <code>treinar(colunas)</code>: ajusta no treino um pipeline, com padronização e regressão logística, e guarda
            nele a lista dos nomes, <code>m.colunas</code>;
          </li>
          <li>
            <code>prever(m, X)</code>: a probabilidade de calote de cada linha. Passe X com as 20 colunas; a função separa
            as do modelo;
          </li>
          <li><code>auc(y, escores)</code>: a área sob a curva ROC.</li>
        </ul>
        <p>
          <strong>Esta etapa:</strong> o cadastro e o formulário medem a renda, cada um com o seu erro. A equipe do
          formulário vai parar de enviar <code>renda_declarada</code>: "é redundante, não muda nada". Confira. Crie:
        </p>
        <ul>
          <li>
            <strong><code>MODELO</code></strong>, treinado com todas as features, e <strong><code>sem_decl</code></strong>,
            com todas menos <code>renda_declarada</code>;
          </li>
          <li>
            <strong><code>coef(m, nome)</code></strong>: o coeficiente de uma coluna, como <code>float</code>. Os
            coeficientes estão em <code>m[-1].coef_[0]</code>, na ordem de <code>m.colunas</code>;
          </li>
          <li>
            <strong><code>negados(p, frac=0.2)</code></strong>: um array de booleanos, verdadeiro para os 20% de maior
            risco, isto é, onde p é maior ou igual ao quantil <code>1 - frac</code> de p;
          </li>
          <li>
            <strong><code>cace</code></strong>: um dicionário que compara <code>MODELO</code> (antes) com
            <code>sem_decl</code> (depois). As chaves são <code>auc_antes</code> e <code>auc_depois</code>, no teste;
            <code>coef_renda_antes</code> e <code>coef_renda_depois</code>, da coluna <code>renda</code>; e
            <code>decisoes_trocadas</code>, a fração dos clientes do teste cuja decisão muda, num sentido ou no outro.
          </li>
        </ul>
        <p>Só a última etapa pede arredondamento. Nas outras, guarde os números como saem.</p>
      `,
      ...continuar(
        py`
          print(FEATURES)
          print('taxa de calote no treino:', Y_TREINO.mean())
        `,
        py`
          MODELO = treinar(FEATURES)
          sem_decl = treinar([f for f in FEATURES if f != 'renda_declarada'])

          def coef(m, nome):
              return float(m[-1].coef_[0][m.colunas.index(nome)])

          def negados(p, frac=0.2):
              return p >= np.quantile(p, 1 - frac)

          p_antes, p_depois = prever(MODELO, X_TESTE), prever(sem_decl, X_TESTE)
          cace = {
              'auc_antes': auc(Y_TESTE, p_antes),
              'auc_depois': auc(Y_TESTE, p_depois),
              'coef_renda_antes': coef(MODELO, 'renda'),
              'coef_renda_depois': coef(sem_decl, 'renda'),
              'decisoes_trocadas': float(np.mean(negados(p_antes) != negados(p_depois))),
          }
          print({k: round(v, 4) for k, v in cace.items()})
        `,
      ),
      dica: 'O corte de negados é np.quantile(p, 1 - frac). Compare as decisões dos dois modelos com !=: a média desse array é a fração que mudou.',
      verificacao: py`
        _checar('a AUC quase não muda', lambda: abs(cace['auc_antes'] - cace['auc_depois']) < 0.01)
        _checar('mas o peso da renda do cadastro cresce mais de 40%',
                lambda: cace['coef_renda_depois'] / cace['coef_renda_antes'] > 1.4)
        _checar('e mais de 2% das decisões mudam', lambda: cace['decisoes_trocadas'] > 0.02)
        _checar('coef confere: acha a coluna pela posição em m.colunas',
                lambda: abs(coef(sem_decl, 'idade') - sem_decl[-1].coef_[0][sem_decl.colunas.index('idade')]) < 1e-3)
        _checar('negados confere: marca os maiores riscos, do quantil para cima',
                lambda: np.flatnonzero(negados(np.arange(10) / 10)).tolist() == [8, 9]
                and np.flatnonzero(negados(np.array([0.5, 0.125, 0.75, 0.25, 0.375]), 0.25)).tolist() == [0, 2])
        _checar('cace confere: as AUCs do teste, os coeficientes da renda e a fração de decisões trocadas',
                lambda: abs(cace['auc_antes'] - ${medidas.aucTodas}) < 5e-4
                and abs(cace['auc_depois'] - ${medidas.entrelacamento.aucSemDeclarada}) < 5e-4
                and abs(cace['coef_renda_antes'] - (${medidas.entrelacamento.rendaAntes})) < 0.01
                and abs(cace['coef_renda_depois'] - (${medidas.entrelacamento.rendaDepois})) < 0.01
                and abs(cace['decisoes_trocadas'] - ${medidas.entrelacamento.trocadas} / len(Y_TESTE)) < 0.001)
      `,
    },
    {
      titulo: 'Features que não pagam o aluguel',
      enunciado: html`
        <p>
          Nove das 20 colunas, as <code>legado_*</code>, vieram de projetos antigos. Alguma faz falta? Para saber quanto
          vale uma feature, treine o modelo de novo sem ela e veja quanto a AUC cai. Crie:
        </p>
        <ul>
          <li><strong><code>AUC_TODAS</code></strong>: a AUC de <code>MODELO</code> no teste;</li>
          <li>
            <strong><code>contribuicao</code></strong>: um dicionário que dá, para cada feature, <code>AUC_TODAS</code> menos
            a AUC no teste de um modelo treinado com as outras 19;
          </li>
          <li>
            <strong><code>uteis</code></strong>: a lista das features com contribuição maior que 0,001, na ordem de
            <code>FEATURES</code>;
          </li>
          <li>
            <strong><code>ENXUTO</code></strong>: o modelo treinado só com <code>uteis</code>, e
            <strong><code>auc_enxuto</code></strong>, a AUC dele no teste.
          </li>
        </ul>
        <p>
          Para encurtar, o mesmo teste escolhe as colunas e mede o resultado. Num projeto de verdade, escolha num conjunto
          de validação.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def auc_no_teste(m):
            return auc(Y_TESTE, prever(m, X_TESTE))

        AUC_TODAS = auc_no_teste(MODELO)
        contribuicao = {f: AUC_TODAS - auc_no_teste(treinar([g for g in FEATURES if g != f]))
                        for f in FEATURES}
        uteis = [f for f in FEATURES if contribuicao[f] > 0.001]
        ENXUTO = treinar(uteis)
        auc_enxuto = auc_no_teste(ENXUTO)

        for f in sorted(contribuicao, key=contribuicao.get, reverse=True):
            print(f'{f:16} {round(contribuicao[f], 4) or 0:7.4f}')
        print(uteis)
        print(round(AUC_TODAS, 4), round(auc_enxuto, 4))
      `,
      dica: 'São 20 regressões logísticas, e cabem numa compreensão de dicionário. Uma contribuição negativa quer dizer que o modelo ficou um pouco melhor sem a coluna.',
      verificacao: py`
        _checar('nenhuma coluna legado passa do corte', lambda: not any(f.startswith('legado') for f in uteis))
        _checar('as 11 colunas de negócio passam', lambda: len(uteis) == 11)
        _checar('o modelo enxuto não perde AUC', lambda: auc_enxuto >= AUC_TODAS - 0.002)
        _quedas = ${JSON.stringify(medidas.quedas)}
        _checar('contribuicao confere: a queda da AUC no teste, com o modelo treinado de novo sem cada feature',
                lambda: abs(AUC_TODAS - ${medidas.aucTodas}) < 2e-4
                and all(abs(contribuicao[f] - pontos / 100) < 3e-4 for f, pontos in _quedas))
        _checar('uteis confere: segue a ordem de FEATURES', lambda: list(uteis) == FEATURES[:11])
        _checar('auc_enxuto confere: é a AUC no teste de ENXUTO, que só lê as features úteis',
                lambda: sorted(ENXUTO.colunas) == sorted(uteis)
                and abs(auc_enxuto - ${medidas.aucEnxuto}) < 2e-4)
      `,
    },
    {
      titulo: 'Cada feature é uma dependência',
      enunciado: html`
        <p>
          Se as colunas antigas não ajudam nem atrapalham, por que mexer? Porque cada coluna vem de um sistema, e sistemas
          quebram. Suponha que cada um quebre em 3% dos meses, sem relação com os outros. Crie:
        </p>
        <ul>
          <li>
            <strong><code>fontes(colunas)</code></strong>: a lista dos sistemas de onde vêm as colunas, sem repetição e em
            ordem alfabética;
          </li>
          <li>
            <strong><code>custo_dependencias(colunas, quebra_mes=0.03)</code></strong>: um dicionário com
            <code>fontes</code>, o número de sistemas; <code>incidentes_ano</code>, 12 × sistemas × <code>quebra_mes</code>;
            e <code>ano_sem_incidente</code>, (1 − <code>quebra_mes</code>) elevado a 12 × sistemas;
          </li>
          <li>
            <strong><code>custo</code></strong>: um dicionário com esse resultado para <code>FEATURES</code>, na chave
            <code>todas</code>, e para <code>uteis</code>, na chave <code>enxuto</code>.
          </li>
        </ul>
        <p>
          Então acontece: um sistema antigo passa a enviar <code>legado_1</code> em outra unidade. Ninguém retreina nada.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>X_QUEBRADO</code></strong>: uma cópia de <code>X_TESTE</code> com a coluna <code>legado_1</code>
            multiplicada por 50;
          </li>
          <li>
            <strong><code>estrago</code></strong>: um dicionário com a AUC em <code>X_TESTE</code> menos a AUC em
            <code>X_QUEBRADO</code>, para <code>MODELO</code> (chave <code>todas</code>) e para <code>ENXUTO</code> (chave
            <code>enxuto</code>);
          </li>
          <li>
            <strong><code>mudou</code></strong>: a fração das decisões de <code>MODELO</code>, por <code>negados</code>, que
            mudam de uma matriz para a outra.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        def fontes(colunas):
            return sorted({FONTES[c] for c in colunas})

        def custo_dependencias(colunas, quebra_mes=0.03):
            sistemas = len(fontes(colunas))
            return {
                'fontes': sistemas,
                'incidentes_ano': 12 * sistemas * quebra_mes,
                'ano_sem_incidente': (1 - quebra_mes) ** (12 * sistemas),
            }

        custo = {'todas': custo_dependencias(FEATURES), 'enxuto': custo_dependencias(uteis)}

        X_QUEBRADO = X_TESTE.copy()
        X_QUEBRADO[:, FEATURES.index('legado_1')] *= 50
        p_quebrado = prever(MODELO, X_QUEBRADO)
        estrago = {
            'todas': AUC_TODAS - auc(Y_TESTE, p_quebrado),
            'enxuto': auc_enxuto - auc(Y_TESTE, prever(ENXUTO, X_QUEBRADO)),
        }
        mudou = float(np.mean(negados(p_antes) != negados(p_quebrado)))

        for nome in custo:
            print(nome, {k: round(v, 3) for k, v in custo[nome].items()})
        print({k: round(v, 3) for k, v in estrago.items()}, round(mudou, 3))
      `,
      dica: 'FEATURES.index dá a posição da coluna, e .copy() deixa X_TESTE intacto. Um coeficiente perto de zero não ajuda o modelo, mas, com a coluna multiplicada por 50, vira um empurrão enorme no logit.',
      verificacao: py`
        _checar('o modelo enxuto depende de 3 sistemas a menos',
                lambda: custo['todas']['fontes'] - custo['enxuto']['fontes'] == 3)
        _checar('com todas, um ano sem incidente é raro (menos de 5%)',
                lambda: custo['todas']['ano_sem_incidente'] < 0.05)
        _checar('a coluna que não ajudava derruba a AUC em mais de 10 pontos', lambda: estrago['todas'] > 0.10)
        _checar('o modelo enxuto nem percebe', lambda: abs(estrago['enxuto']) < 1e-9)
        _checar('fontes confere: cada sistema uma vez, em ordem alfabética',
                lambda: list(fontes(['uso_limite', 'renda', 'legado_4', 'idade', 'n_consultas']))
                == ['bureau', 'cadastro', 'cartoes', 'legado_2'])

        def _custo_confere(obtido, sistemas, quebra):
            return (obtido['fontes'] == sistemas
                    and abs(obtido['incidentes_ano'] - 12 * sistemas * quebra) < 1e-3
                    and abs(obtido['ano_sem_incidente'] - (1 - quebra) ** (12 * sistemas)) < 1e-3)

        _checar('custo confere, e custo_dependencias vale para outra chance de quebra',
                lambda: _custo_confere(custo['todas'], 9, 0.03) and _custo_confere(custo['enxuto'], 6, 0.03)
                and _custo_confere(custo_dependencias(['renda', 'idade', 'atrasos'], 0.05), 2, 0.05))
        _checar('X_QUEBRADO confere: só legado_1 mudou, e só na cópia',
                lambda: np.allclose(X_QUEBRADO, X_TESTE * [50 if f == 'legado_1' else 1 for f in FEATURES]))
        _checar('estrago e mudou conferem',
                lambda: abs(estrago['todas'] - ${medidas.quebra.estrago}) < 0.005
                and abs(mudou - ${medidas.quebra.mudou}) < 0.005)
      `,
    },
    {
      titulo: 'A cascata de correção',
      enunciado: html`
        <p>
          Um capítulo da história desse sistema. O modelo geral, A, não sabia quem era autônomo. Outra equipe treinou uma
          correção, B, que recebe a saída de A e a ajusta para esses clientes. Meses depois, a equipe de A lançou uma
          versão melhor, que já usa <code>autonomo</code> e <code>tempo_cnpj</code>. B continuou no ar, como estava. Refaça
          a história:
        </p>
        <ul>
          <li>
            <strong><code>GERAIS</code></strong>: a lista <code>uteis</code> sem <code>autonomo</code> e
            <code>tempo_cnpj</code>. <strong><code>A_V1</code></strong> é treinado com essas nove features, e
            <strong><code>A_V2</code></strong>, com elas e mais as duas;
          </li>
          <li><strong><code>logit(p)</code></strong>: ln(p ÷ (1 − p)), para um array;</li>
          <li>
            <strong><code>AUT_TR</code></strong> e <strong><code>AUT_TE</code></strong>: as máscaras dos autônomos
            (<code>autonomo</code> igual a 1) no treino e no teste;
          </li>
          <li>
            <strong><code>entrada_b(a, X)</code></strong>: um array de duas colunas, o logit das probabilidades do modelo
            <code>a</code> em X e o <code>tempo_cnpj</code> de X;
          </li>
          <li>
            <strong><code>B</code></strong>: um <code>LogisticRegression(max_iter=1000)</code>, sem padronização, ajustado
            uma vez só, com a <code>entrada_b</code> de <code>A_V1</code> nos autônomos do treino e os rótulos deles;
          </li>
          <li>
            <strong><code>sistema(a, X, com_b=True)</code></strong>: as probabilidades de <code>a</code> para todas as linhas
            de um X qualquer. Com <code>com_b</code>, as dos autônomos são trocadas pelas que B dá a partir da <code>entrada_b</code> de
            <code>a</code>.
          </li>
        </ul>
        <p>
          Por fim, <strong><code>cascata</code></strong>: um dicionário com as chaves <code>'A1 + B'</code>,
          <code>'A2 + B'</code> e <code>'A2 sozinho'</code>. Cada valor é um dicionário com estas medidas do teste:
        </p>
        <ul>
          <li><code>auc_aut</code>: a AUC entre os autônomos;</li>
          <li><code>previsto_aut</code> e <code>real_aut</code>: a probabilidade média deles e a taxa de calote deles;</li>
          <li><code>aprovados_aut</code>: a fração deles com p &lt; 0,25;</li>
          <li><code>auc_geral</code>: a AUC entre todos os clientes.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        GERAIS = [f for f in uteis if f not in ('autonomo', 'tempo_cnpj')]
        A_V1 = treinar(GERAIS)

        def logit(p):
            return np.log(p / (1 - p))

        def autonomos(X):
            return X[:, FEATURES.index('autonomo')] == 1

        def entrada_b(a, X):
            return np.column_stack([logit(prever(a, X)), X[:, FEATURES.index('tempo_cnpj')]])

        AUT_TR, AUT_TE = autonomos(X_TREINO), autonomos(X_TESTE)
        B = LogisticRegression(max_iter=1000).fit(entrada_b(A_V1, X_TREINO[AUT_TR]), Y_TREINO[AUT_TR])
        A_V2 = treinar(GERAIS + ['autonomo', 'tempo_cnpj'])

        def sistema(a, X, com_b=True):
            p = prever(a, X).copy()
            aut = autonomos(X)
            if com_b and aut.any():
                p[aut] = B.predict_proba(entrada_b(a, X[aut]))[:, 1]
            return p

        def medir(p):
            return {
                'auc_aut': auc(Y_TESTE[AUT_TE], p[AUT_TE]),
                'previsto_aut': float(p[AUT_TE].mean()),
                'real_aut': float(Y_TESTE[AUT_TE].mean()),
                'aprovados_aut': float(np.mean(p[AUT_TE] < 0.25)),
                'auc_geral': auc(Y_TESTE, p),
            }

        cascata = {
            'A1 + B': medir(sistema(A_V1, X_TESTE)),
            'A2 + B': medir(sistema(A_V2, X_TESTE)),
            'A2 sozinho': medir(sistema(A_V2, X_TESTE, com_b=False)),
        }
        for nome in cascata:
            print(nome, {k: round(v, 4) for k, v in cascata[nome].items()})
      `,
      dica: 'np.column_stack junta as duas colunas, e p[mascara] = ... troca só as linhas dos autônomos. B aprendeu a corrigir o que A1 não sabia. Com A2, que já sabe, a correção entra duas vezes.',
      verificacao: py`
        _checar('melhorar A piorou o sistema nos autônomos',
                lambda: cascata['A2 + B']['auc_aut'] < cascata['A1 + B']['auc_aut'] - 0.005)
        _checar('com A2, o risco previsto dos autônomos passa do real em mais de 4 pontos',
                lambda: cascata['A2 + B']['previsto_aut'] - cascata['A2 + B']['real_aut'] > 0.04)
        _checar('e mais de 5 pontos de autônomos deixam de ser aprovados',
                lambda: cascata['A1 + B']['aprovados_aut'] - cascata['A2 + B']['aprovados_aut'] > 0.05)
        _checar('A2 sozinho, sem a cascata, não tem o problema',
                lambda: abs(cascata['A2 sozinho']['previsto_aut'] - cascata['A2 sozinho']['real_aut']) < 0.03)
        _checar('B confere: aprendeu com o logit de A_V1 e o tempo de CNPJ dos autônomos do treino',
                lambda: np.allclose([*B.coef_[0], *B.intercept_], ${JSON.stringify([medidas.cascata.correcao.logit, medidas.cascata.correcao.porAno, medidas.cascata.correcao.constante])}, atol=0.02))
        _sistemas = ${JSON.stringify(medidas.cascata.sistemas)}
        _checar('cascata confere: as cinco medidas dos três sistemas, no teste',
                lambda: all(np.allclose(
                    [cascata[nome][k] for k in ('auc_aut', 'previsto_aut', 'real_aut', 'aprovados_aut', 'auc_geral')],
                    [m['auc'], m['previsto'], ${medidas.cascata.real}, m['aprovados'], m['geral']], atol=0.003)
                    for nome, m in _sistemas.items()))
        _checar('sistema confere: acha os autônomos no X que recebe',
                lambda: np.allclose(sistema(A_V2, X_TESTE[100:300]), sistema(A_V2, X_TESTE)[100:300]))
      `,
    },
    {
      titulo: 'O consumidor que ninguém declarou',
      enunciado: html`
        <p>
          O marketing descobriu onde fica o escore do modelo e, sem avisar ninguém, oferece um cartão a quem tem p &lt;
          0,10. A versão 1 é <code>ENXUTO</code>. A equipe do modelo lança a versão 2, com pesos que equilibram as classes:
          ela ordena os clientes do mesmo jeito, mas infla as probabilidades. O que acontece com a campanha? Crie:
        </p>
        <ul>
          <li>
            <strong><code>V2_BAL</code></strong>: o modelo de <code>treinar(uteis, class_weight='balanced')</code>;
          </li>
          <li><strong><code>oferta_marketing(p)</code></strong>: a fração dos valores de p abaixo de 0,10;</li>
          <li>
            <strong><code>percentil(p, ref)</code></strong>: para cada valor do array p, a fração dos valores de
            <code>ref</code> estritamente menores que ele, de 0 a 1. <code>ref</code> pode vir fora de ordem. Comparar
            todos os pares daria 400 milhões de comparações, pesado demais para o navegador: ordene <code>ref</code> e use
            <code>np.searchsorted</code>;
          </li>
          <li>
            <strong><code>REF_V1</code></strong> e <strong><code>REF_V2</code></strong>: as probabilidades que cada versão dá
            aos clientes do treino.
          </li>
        </ul>
        <p>Depois, <strong><code>consumidor</code></strong>, um dicionário com estas medidas do teste:</p>
        <ul>
          <li><code>cru_v1</code> e <code>cru_v2</code>: a oferta do marketing com o escore de cada versão;</li>
          <li>
            <code>pct_v1</code> e <code>pct_v2</code>: a oferta com outra regra, a fração dos clientes com percentil abaixo
            de 0,25. Cada versão usa a sua própria referência;
          </li>
          <li><code>auc_v2</code>: a AUC de <code>V2_BAL</code>.</li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        V2_BAL = treinar(uteis, class_weight='balanced')

        def oferta_marketing(p):
            return float(np.mean(p < 0.10))

        def percentil(p, ref):
            return np.searchsorted(np.sort(ref), p, side='left') / len(ref)

        REF_V1, REF_V2 = prever(ENXUTO, X_TREINO), prever(V2_BAL, X_TREINO)
        p_v1, p_v2 = prever(ENXUTO, X_TESTE), prever(V2_BAL, X_TESTE)
        consumidor = {
            'cru_v1': oferta_marketing(p_v1),
            'cru_v2': oferta_marketing(p_v2),
            'pct_v1': float(np.mean(percentil(p_v1, REF_V1) < 0.25)),
            'pct_v2': float(np.mean(percentil(p_v2, REF_V2) < 0.25)),
            'auc_v2': auc(Y_TESTE, p_v2),
        }
        print({k: round(v, 4) for k, v in consumidor.items()})
      `,
      dica: 'np.searchsorted(np.sort(ref), p) conta quantos valores de ref ficam abaixo de cada p; falta dividir por len(ref). Um contrato em percentil, ou em decisão, não muda quando só a escala do escore muda.',
      verificacao: py`
        _checar('a versão nova ordena igual', lambda: abs(consumidor['auc_v2'] - ${medidas.aucEnxuto}) < 0.002)
        _checar('mas a oferta do marketing cai a menos de um terço, sem ninguém avisar',
                lambda: consumidor['cru_v2'] < consumidor['cru_v1'] / 3)
        _checar('com o contrato em percentil, a oferta fica igual',
                lambda: abs(consumidor['pct_v2'] - consumidor['pct_v1']) < 0.01)
        _checar('percentil confere: conta os valores estritamente menores, com ref fora de ordem',
                lambda: np.allclose(percentil(np.array([0.25, 0.05, 0.2, 0.9]), np.array([0.4, 0.1, 0.3, 0.2])),
                                    [0.5, 0, 0.25, 1]))
        _checar('REF_V1 e REF_V2 conferem: são os escores de ENXUTO e de V2_BAL no treino',
                lambda: all(np.allclose(np.sort(ref), np.sort(prever(m, X_TREINO)), atol=1e-4)
                            for ref, m in [(REF_V1, ENXUTO), (REF_V2, V2_BAL)]))
        _ofertas = np.array(${JSON.stringify([...medidas.consumidor.cru, ...medidas.consumidor.percentil])}) / len(Y_TESTE)
        _checar('consumidor confere: as quatro ofertas, no teste',
                lambda: np.allclose([consumidor[k] for k in ('cru_v1', 'cru_v2', 'pct_v1', 'pct_v2')], _ofertas, atol=0.001))
      `,
    },
    {
      titulo: 'O laço de feedback',
      enunciado: html`
        <p>
          Numa crise antiga, 75% dos autônomos não pagaram, e o histórico guarda isso. Hoje eles pagam como todo mundo. Mas
          o modelo recusa quase todos, e quem é recusado nunca gera um rótulo. Retreinar resolve? E se uma parte dos
          recusados for aprovada por sorteio?
        </p>
        <p>
          Comece pelo histórico. <strong><code>X_ANTIGO</code></strong> e <strong><code>Y_ANTIGO</code></strong> vêm de
          <code>clientes(20_000, 'antigo')</code>, e <strong><code>AUT_ANT</code></strong> é a máscara dos k autônomos.
          Troque os rótulos deles por 1 onde <code>_rng('crise').rand(k) &lt; 0.75</code> e por 0 no resto. A função
          <code>_rng(...)</code> já existe: dá um gerador do numpy com a semente tirada dos argumentos.
        </p>
        <p>
          Depois escreva <strong><code>ciclos(exploracao, n_ciclos=6, n=8000, limiar=0.3)</code></strong>. O histórico começa
          com os clientes antigos, todos com peso 1. Em cada ciclo c, a partir de 0:
        </p>
        <ol>
          <li>
            Ajuste no histórico, só com as colunas de <code>uteis</code>, um
            <code>make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))</code> novo. Os três nomes já estão
            importados. Os pesos vão para a regressão logística: no <code>fit</code>, use o argumento
            <code>logisticregression__sample_weight</code>.
          </li>
          <li>
            Chegam os candidatos de <code>clientes(n, ('ciclo', c))</code>, e o modelo dá a probabilidade de calote, p, de
            cada um.
          </li>
          <li>
            É <em>explorado</em> quem tem p ≥ <code>limiar</code> e sai no sorteio
            <code>_rng('explora', c).rand(n) &lt; exploracao</code>. É <em>aprovado</em> quem tem p &lt; <code>limiar</code>
            ou foi explorado.
          </li>
          <li>
            Anote um dicionário com <code>auc</code>, a AUC de p entre todos os n candidatos; <code>aprov_aut</code> e
            <code>aprov_outros</code>, a fração aprovada dos autônomos e a dos demais; <code>calote_aprovados</code>, a taxa
            de calote dos aprovados, sem pesos; e <code>bons_aut_recusados</code>, quantos autônomos com y = 0 foram
            recusados. Os explorados contam como aprovados.
          </li>
          <li>
            Só os aprovados entram no histórico: os explorados com peso 1 ÷ <code>exploracao</code>, os outros com peso 1.
            Com <code>exploracao</code> igual a 0, ninguém é explorado; não divida por zero.
          </li>
        </ol>
        <p>
          A função devolve a lista dos dicionários, um por ciclo. Crie <strong><code>ciclo</code></strong>, um dicionário com
          as chaves <code>0.0</code> e <code>0.05</code> e o resultado de <code>ciclos</code> para cada uma.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        X_ANTIGO, y_sem_crise = clientes(20_000, 'antigo')
        AUT_ANT = autonomos(X_ANTIGO)
        Y_ANTIGO = y_sem_crise.copy()
        Y_ANTIGO[AUT_ANT] = _rng('crise').rand(AUT_ANT.sum()) < 0.75

        def ciclos(exploracao, n_ciclos=6, n=8000, limiar=0.3):
            posicoes = [FEATURES.index(f) for f in uteis]
            X_hist, y_hist, pesos = X_ANTIGO[:, posicoes], Y_ANTIGO, np.ones(len(Y_ANTIGO))
            peso_explorado = 1 / exploracao if exploracao else 1.0
            registros = []
            for c in range(n_ciclos):
                m = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
                m.fit(X_hist, y_hist, logisticregression__sample_weight=pesos)

                X, y = clientes(n, ('ciclo', c))
                p = m.predict_proba(X[:, posicoes])[:, 1]
                explorado = (p >= limiar) & (_rng('explora', c).rand(n) < exploracao)
                aprovado = (p < limiar) | explorado
                aut = autonomos(X)
                registros.append({
                    'auc': auc(y, p),
                    'aprov_aut': float(aprovado[aut].mean()),
                    'aprov_outros': float(aprovado[~aut].mean()),
                    'calote_aprovados': float(y[aprovado].mean()),
                    'bons_aut_recusados': int(np.sum(aut & ~aprovado & (y == 0))),
                })

                # Só quem foi aprovado mostra se paga
                X_hist = np.vstack([X_hist, X[aprovado][:, posicoes]])
                y_hist = np.concatenate([y_hist, y[aprovado]])
                pesos = np.concatenate([pesos, np.where(explorado[aprovado], peso_explorado, 1.0)])
            return registros

        ciclo = {exploracao: ciclos(exploracao) for exploracao in (0.0, 0.05)}
        for exploracao in ciclo:
            print(exploracao, [(round(r['auc'], 3), round(r['aprov_aut'], 3), r['bons_aut_recusados'])
                               for r in ciclo[exploracao]])
      `,
      dica: 'Num pipeline, os pesos entram assim: m.fit(X, y, logisticregression__sample_weight=pesos). Guarde-os num array que cresce junto com o histórico. Sem exploração, os poucos autônomos aprovados não bastam para corrigir o passado.',
      verificacao: py`
        _checar('sem exploração, os autônomos seguem recusados no 6º ciclo', lambda: ciclo[0.0][-1]['aprov_aut'] < 0.05)
        _checar('com 5% de exploração, mais de 30% deles são aprovados', lambda: ciclo[0.05][-1]['aprov_aut'] > 0.30)
        _checar('e a AUC na população toda sobe mais de 3 pontos',
                lambda: ciclo[0.05][-1]['auc'] - ciclo[0.0][-1]['auc'] > 0.03)
        _checar('recusando bem menos bons pagadores autônomos',
                lambda: ciclo[0.05][-1]['bons_aut_recusados'] < 0.7 * ciclo[0.0][-1]['bons_aut_recusados'])
        _laco = [(0.0, ${JSON.stringify(medidas.laco.sem)}),
                 (0.05, ${JSON.stringify(medidas.laco.com)})]
        _checar('aprov_aut confere nos seis ciclos, com e sem exploração',
                lambda: all(np.allclose([r['aprov_aut'] for r in ciclo[e]], m['autonomos'], atol=0.015) for e, m in _laco))
        _checar('auc confere no 1º ciclo e no 6º: entre todos os candidatos, antes do retreino',
                lambda: abs(ciclo[0.05][0]['auc'] - ciclo[0.0][0]['auc']) < 1e-4
                and all(abs(ciclo[e][-1]['auc'] - m['auc']) < 0.004 for e, m in _laco))
        _checar('aprov_outros, calote_aprovados e bons_aut_recusados conferem no 6º ciclo',
                lambda: all(abs(ciclo[e][-1]['aprov_outros'] - m['outros']) < 0.005
                            and abs(ciclo[e][-1]['calote_aprovados'] - m['calote']) < 0.003
                            and abs(ciclo[e][-1]['bons_aut_recusados'] - m['bonsRecusados']) <= 20 for e, m in _laco))
      `,
    },
    {
      titulo: 'Flags que ninguém desliga',
      enunciado: html`
        <p>
          O serviço tem 10 flags, chaves de configuração que ligam ou desligam um pedaço do código. Cada uma dobra o número
          de combinações possíveis. Quantas ainda mudam de valor? E quantas combinações os testes automáticos percorrem?
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>historico_flags(dias=180)</code></strong>: uma lista com um dicionário por dia, da flag para
            <code>True</code> ou <code>False</code>, pelas regras que estão no código inicial.
            <strong><code>HIST</code></strong> é o histórico de 180 dias;
          </li>
          <li>
            <strong><code>mortos(hist, ultimos=90)</code></strong>: a lista das flags que tiveram um só valor nos
            <code>ultimos</code> dias finais, na ordem de <code>FLAGS</code>;
          </li>
          <li>
            <strong><code>flags_mortos</code></strong>: as flags mortas de <code>HIST</code>, e
            <strong><code>vivos</code></strong>: a lista das outras, na ordem de <code>FLAGS</code>;
          </li>
          <li>
            <strong><code>caminhos</code></strong>: um dicionário com o número de combinações <code>antes</code> (todas as
            flags) e <code>depois</code> (só as vivas);
          </li>
          <li>
            <strong><code>SUITE</code></strong>: a lista das 12 configurações testadas, cada uma um dicionário como o de um
            dia. Na configuração i, de 0 a 11, sorteie <code>_rng('suite', i).rand(10)</code>, um número por flag, na ordem
            de <code>FLAGS</code>. A flag fica ligada se o número dela é menor que 0,5;
          </li>
          <li>
            <strong><code>cobertura(flags, suite)</code></strong>: quantas combinações distintas dessas flags aparecem na
            suíte, dividido pelo número de combinações possíveis;
          </li>
          <li>
            <strong><code>cobertura_suite</code></strong>: um dicionário com a cobertura de <code>SUITE</code>
            <code>antes</code> (para <code>FLAGS</code>) e <code>depois</code> (para <code>vivos</code>).
          </li>
        </ul>
      `,
      ...continuar(
        py`
          FLAGS = ['novo_parser', 'cache_features', 'fallback_regra', 'modelo_v0', 'score_antigo',
                   'log_detalhado', 'arredonda_renda', 'teste_ab_2023', 'filtro_idade', 'batch_noturno']

          # O valor de cada flag no dia d, contado de 0:
          #   novo_parser, cache_features, arredonda_renda: sempre ligadas
          #   modelo_v0, score_antigo, teste_ab_2023: sempre desligadas
          #   fallback_regra: ligada quando d é múltiplo de 30
          #   log_detalhado: ligada enquanto d < 40
          #   filtro_idade: ligada quando o sorteio do dia é menor que 0.5
          #                 (um só gerador, r = _rng('flags'), e um r.rand() por dia)
          #   batch_noturno: ligada quando d é múltiplo de 7
        `,
        py`
          def historico_flags(dias=180):
              r = _rng('flags')
              return [{
                  'novo_parser': True,
                  'cache_features': True,
                  'fallback_regra': d % 30 == 0,
                  'modelo_v0': False,
                  'score_antigo': False,
                  'log_detalhado': d < 40,
                  'arredonda_renda': True,
                  'teste_ab_2023': False,
                  'filtro_idade': r.rand() < 0.5,
                  'batch_noturno': d % 7 == 0,
              } for d in range(dias)]

          def mortos(hist, ultimos=90):
              return [f for f in FLAGS if len({dia[f] for dia in hist[-ultimos:]}) == 1]

          HIST = historico_flags()
          flags_mortos = mortos(HIST)
          vivos = [f for f in FLAGS if f not in flags_mortos]
          caminhos = {'antes': 2 ** len(FLAGS), 'depois': 2 ** len(vivos)}

          SUITE = [dict(zip(FLAGS, (_rng('suite', i).rand(10) < 0.5).tolist())) for i in range(12)]

          def cobertura(flags, suite):
              testadas = {tuple(config[f] for f in flags) for config in suite}
              return len(testadas) / 2 ** len(flags)

          cobertura_suite = {'antes': cobertura(FLAGS, SUITE), 'depois': cobertura(vivos, SUITE)}
          print(flags_mortos)
          print(vivos)
          print(caminhos, cobertura_suite)
        `,
      ),
      dica: 'Junte num set os valores de uma flag nos últimos 90 dias. Se sobra um só, ela está morta, e continua no código com um caminho que ninguém mais executa. Para contar combinações distintas, use um set de tuplas.',
      verificacao: py`
        _checar('7 das 10 flags estão mortas',
                lambda: len(flags_mortos) == 7 and list(vivos) == ['fallback_regra', 'filtro_idade', 'batch_noturno'])
        _checar('os caminhos caem de 1.024 para 8', lambda: dict(caminhos) == {'antes': 1024, 'depois': 8})
        _checar('a suíte cobria pouco mais de 1% e passa a cobrir a maioria',
                lambda: cobertura_suite['antes'] < 0.02 and cobertura_suite['depois'] >= 0.5)
        _checar('HIST confere: cada flag fica ligada o número de dias que a sua regra dá',
                lambda: [sum(bool(dia[f]) for dia in HIST) for f in FLAGS]
                == [180, 180, 6, 0, 0, 40, 180, 0, (_rng('flags').rand(180) < 0.5).sum(), 26])
        _checar('SUITE confere: as 12 configurações sorteadas',
                lambda: [[bool(config[f]) for f in FLAGS] for config in SUITE]
                == [(_rng('suite', i).rand(10) < 0.5).tolist() for i in range(12)])
        _checar('mortos confere: olha só a janela pedida, e log_detalhado mudou no dia 40',
                lambda: list(mortos(HIST, 120)) == list(flags_mortos)
                and list(mortos(HIST, 180)) == [f for f in flags_mortos if f != 'log_detalhado'])
        _checar('cobertura_suite confere: uma combinação repetida conta uma vez',
                lambda: abs(cobertura_suite['antes'] - ${medidas.flags.testados[0]} / 1024) < 4e-4
                and abs(cobertura_suite['depois'] - ${medidas.flags.testados[1]} / 8) < 4e-4)
      `,
    },
    {
      titulo: 'Pagar a dívida',
      enunciado: html`
        <p>
          Falta convencer quem decide o orçamento. Escreva
          <strong><code>relatorio(features, auc_sistema, estrago_quebra, mudanca_oferta, aprov_aut, flags)</code></strong>,
          em que <code>features</code> e <code>flags</code> são listas de nomes. A função devolve um dicionário com estas
          chaves, arredondando com <code>round</code>:
        </p>
        <ul>
          <li><code>features</code>: quantas são;</li>
          <li>
            <code>fontes</code> e <code>incidentes_ano</code> (2 casas): os valores de <code>custo_dependencias</code>;
          </li>
          <li><code>auc</code>: <code>auc_sistema</code>, com 4 casas;</li>
          <li><code>estrago_se_o_legado_quebra</code>: <code>estrago_quebra</code>, com 4 casas;</li>
          <li><code>mudanca_na_oferta_do_marketing</code>: <code>mudanca_oferta</code>, com 4 casas;</li>
          <li><code>autonomos_aprovados_no_6o_ciclo</code>: <code>aprov_aut</code>, com 3 casas;</li>
          <li><code>caminhos_de_configuracao</code>: 2 elevado ao número de flags.</li>
        </ul>
        <p>
          Crie <strong><code>divida</code></strong>, um dicionário com dois relatórios. Nos dois, a mudança na oferta é o
          valor absoluto da diferença entre as versões 1 e 2.
        </p>
        <ul>
          <li>
            <code>antes</code>: todas as features, com a AUC e o estrago de <code>MODELO</code>; o marketing lendo o escore
            cru; o último ciclo sem exploração; as 10 flags.
          </li>
          <li>
            <code>depois</code>: as features úteis, com a AUC e o estrago de <code>ENXUTO</code>; o contrato em percentil; o
            último ciclo com 5% de exploração; as flags vivas.
          </li>
        </ul>
        <p>Qual linha quase não muda? É justamente a que costuma aparecer no painel da equipe.</p>
      `,
      esqueleto: '',
      codigo: py`
        def relatorio(features, auc_sistema, estrago_quebra, mudanca_oferta, aprov_aut, flags):
            dependencias = custo_dependencias(features)
            return {
                'features': len(features),
                'fontes': dependencias['fontes'],
                'incidentes_ano': round(dependencias['incidentes_ano'], 2),
                'auc': round(auc_sistema, 4),
                'estrago_se_o_legado_quebra': round(estrago_quebra, 4),
                'mudanca_na_oferta_do_marketing': round(mudanca_oferta, 4),
                'autonomos_aprovados_no_6o_ciclo': round(aprov_aut, 3),
                'caminhos_de_configuracao': 2 ** len(flags),
            }

        divida = {
            'antes': relatorio(FEATURES, AUC_TODAS, estrago['todas'],
                               abs(consumidor['cru_v2'] - consumidor['cru_v1']),
                               ciclo[0.0][-1]['aprov_aut'], FLAGS),
            'depois': relatorio(uteis, auc_enxuto, estrago['enxuto'],
                                abs(consumidor['pct_v2'] - consumidor['pct_v1']),
                                ciclo[0.05][-1]['aprov_aut'], vivos),
        }
        for momento in divida:
            print(momento, divida[momento])
      `,
      dica: 'Tudo já foi calculado: está em AUC_TODAS, auc_enxuto, estrago, consumidor, ciclo e vivos. Só falta juntar e arredondar.',
      verificacao: py`
        _checar('o depois tem menos features, fontes e caminhos',
                lambda: all(divida['depois'][k] < divida['antes'][k]
                            for k in ('features', 'fontes', 'caminhos_de_configuracao')))
        _checar('sem perder AUC', lambda: divida['depois']['auc'] >= divida['antes']['auc'] - 0.002)
        _checar('e mais robusto a quebras, a versões novas e ao laço de feedback',
                lambda: divida['depois']['estrago_se_o_legado_quebra'] == 0
                and divida['depois']['mudanca_na_oferta_do_marketing'] < 0.01
                and divida['depois']['autonomos_aprovados_no_6o_ciclo'] > 0.3)

        def _linhas(r):
            return [r[k] for k in ('features', 'fontes', 'incidentes_ano', 'auc', 'estrago_se_o_legado_quebra',
                                   'mudanca_na_oferta_do_marketing', 'autonomos_aprovados_no_6o_ciclo',
                                   'caminhos_de_configuracao')]

        _checar('relatorio confere: as oito chaves, com os arredondamentos pedidos',
                lambda: np.allclose(
                    _linhas(relatorio(['renda', 'idade', 'atrasos'], 0.712341, 0.023468, 0.104321, 0.34567, list('abcd'))),
                    [3, 2, 0.72, 0.7123, 0.0235, 0.1043, 0.346, 16], rtol=0, atol=1e-9))
        _checar('divida confere: cada relatório traz os resultados das etapas anteriores',
                lambda: all(np.all(np.abs(np.subtract(_linhas(divida[momento]), certas)) < ${JSON.stringify(MARGENS)})
                            for momento, certas in ${JSON.stringify(DIVIDA)}.items()))
      `,
    },
  ],
});
