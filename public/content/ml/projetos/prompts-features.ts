/*
 * Builds an eight-step Python exercise about turning LLM answers into churn features and hands it
 * to montarProjeto. The Python lives in template strings: SETUP simulates the tickets and the two
 * LLM rounds, CARREGAR and MODELO are openings shared by a step's skeleton and its solution, and
 * REFEITO recomputes the expected results for several checks without reading the student's
 * variables. Later steps use names left by earlier ones, so their order matters. Some figures in
 * medidas are interpolated into the checks as expected values, so those figures, the random seeds
 * and the generator have to change together.
 */
import { formatar } from '../../../src/formato';
import { html, py } from '../../texto';
import { emVinteBases } from '../prompts-features/dados';
import { continuar, montarProjeto, REF } from './montar';

/** O que o projeto mede e o artigo cita. */
export const medidas = {
  validas: 0.929,
  /** Nos 200 chamados rotulados à mão; `comparaveis` são os que têm resposta válida. */
  humanos: { comparaveis: 188, concordancia: 0.862, kappa: 0.812 },
  /** Uma resposta inválida conta como erro; `erroDasValidas` é o erro nos discordantes sem elas. */
  rodadas: { discordam: 0.306, erroSeConcordam: 0.015, erroSeDiscordam: 0.545, erroDasValidas: 0.444 },
  /** Em todos os chamados. `semCategoria` usa só o cadastro e a ameaça. */
  auc: { base: 0.606, llm: 0.754, ideal: 0.756, semCategoria: 0.743 },
  doFuturo: 0.081,
  /** Nos chamados anteriores ao pedido. `ameacaCerta` troca a ameaça que o LLM marcou pela verdadeira. */
  // biome-ignore lint/suspicious/noApproximativeNumericConstant: é uma AUC medida.
  honesta: { base: 0.602, llm: 0.686, ameacaCerta: 0.707 },
  sugestao: { melhor: 11, noDesenvolvimento: 0.006, naReserva: -0.008 },
  cache: { textos: 60, economia: 0.98 },
  final: { base: 0.637, comRevisao: 0.677, semRevisao: 0.692 },
};

/**
 * All draws in gerar_chamados share one seeded stream, so adding, removing or reordering one
 * shifts those after it and moves the figures in medidas. Each round has its own seed (101 and 201
 * by default), which keeps their errors independent. Churn follows the true category and threat:
 * sinal, a threat, a bill of 120 and 40 months give -2.0 + 0.9 + 1.6 = 0.5, about 62%. One draw,
 * forma, picks the defect: below 0.04 free text, below 0.06 'outros', below 0.07 no urgencia, so
 * about 7% are invalid. REFEITO spots these by text alone, so a new defect needs a matching test
 * there.
 */
const SETUP = py`
  import json

  import numpy as np
  import pandas as pd

  _FRASES = {
      'cobranca': ['cobraram um valor a mais na fatura',
                   'a conta veio com uma taxa que eu não contratei',
                   'fui cobrado duas vezes este mês'],
      'sinal': ['a internet cai toda noite',
                'estou sem sinal em casa',
                'a ligação fica picotando'],
      'atendimento': ['esperei uma hora na central e ninguém resolveu',
                      'o técnico não apareceu no horário',
                      'me transferiram cinco vezes'],
      'plano': ['quero mudar para um plano mais barato',
                'o plano ficou caro depois do reajuste',
                'quero saber das opções de plano'],
  }
  _AMBIGUAS = ['paguei pelo plano e a internet não funciona',
               'liguei para reclamar da fatura e fui mal atendido',
               'o plano novo não tem o sinal prometido']
  CATS = list(_FRASES)

  def gerar_chamados(semente=1, n=3000):
      """Os chamados, os 200 rótulos humanos e a categoria verdadeira de cada chamado."""
      rng = np.random.RandomState(semente)
      categoria = rng.choice(CATS, n, p=[0.3, 0.3, 0.2, 0.2])
      ambiguo = rng.uniform(size=n) < 0.2
      ameaca = rng.uniform(size=n) < 0.25
      conta = np.exp(rng.normal(np.log(120), 0.35, n)).round(2)
      meses = rng.randint(1, 96, n)
      efeito = {'cobranca': 0.5, 'sinal': 0.9, 'atendimento': 0.3, 'plano': -0.2}
      logit = (-2.0 + np.array([efeito[c] for c in categoria]) + 1.6 * ameaca
               + 0.006 * (conta - 120) - 0.015 * (meses - 40))
      churn = rng.uniform(size=n) < 1 / (1 + np.exp(-logit))
      textos = [(_AMBIGUAS if amb else _FRASES[c])[rng.randint(3)]
                + ('; se não resolverem vou cancelar' if a else '')
                for c, amb, a in zip(categoria, ambiguo, ameaca)]
      depois = churn & (rng.uniform(size=n) < 0.3)
      textos = [t + '. Já pedi o cancelamento e quero a multa estornada' if d else t
                for t, d in zip(textos, depois)]

      def rodada(semente_do_llm):
          llm = np.random.RandomState(semente_do_llm)
          respostas = []
          for c, amb, a, d in zip(categoria.tolist(), ambiguo.tolist(), ameaca.tolist(), depois.tolist()):
              if llm.rand() < (0.35 if amb else 0.06):
                  c = [k for k in CATS if k != c][llm.randint(3)]
              cancelar = (a or d) if llm.rand() > 0.05 else not a
              urgencia = min(5, max(1, round(2 + 2 * cancelar + llm.normal(0, 0.8))))
              forma = llm.rand()
              if forma < 0.04:
                  respostas.append(f'A categoria é {c} e a urgência é {urgencia}.')
                  continue
              resposta = {'categoria': c, 'urgencia': urgencia, 'cancelar': cancelar}
              if forma < 0.06:
                  resposta['categoria'] = 'outros'
              elif forma < 0.07:
                  del resposta['urgencia']
              respostas.append(json.dumps(resposta))
          return respostas

      df = pd.DataFrame({
          'texto': textos, 'valor_conta': conta, 'meses_cliente': meses,
          'aberto_depois_do_pedido': depois.astype(int),
          'llm_1': rodada(semente + 100), 'llm_2': rodada(semente + 200),
          'churn': churn.astype(int)})
      linhas = rng.choice(n, 200, replace=False)
      gabarito = pd.DataFrame({'linha': linhas, 'categoria': categoria[linhas], 'ameaca': ameaca[linhas]})
      return df, gabarito, categoria
`;

/** As etapas 1 a 5 refeitas à parte: uma checagem não depende do que o estudante fez com df, l1 ou antes. */
const REFEITO = py`
  ${REF}
  import json as _json

  _df, _gabarito, _ = gerar_chamados()
  _ler = lambda coluna: [_json.loads(s) if '"urgencia"' in s and 'outros' not in s else None for s in _df[coluna]]
  _l1, _l2 = _ler('llm_1'), _ler('llm_2')
  _c1, _c2 = [np.array([r['categoria'] if r else 'invalida' for r in lidas]) for lidas in (_l1, _l2)]
  _acordo = (_c1 == _c2) & (_c1 != 'invalida')
  _linhas = _gabarito['linha'].to_numpy()
  _categorias = ['cat_cobranca', 'cat_sinal', 'cat_atendimento', 'cat_plano']
  _X = _df[['valor_conta', 'meses_cliente']].assign(**{c: (_c1 == c[4:]).astype(int) for c in _categorias},
                                                    cancelar=[int(r is not None and r['cancelar']) for r in _l1])
  _antes = (_df['aberto_depois_do_pedido'] == 0).to_numpy()
`;

/**
 * Goes into both the skeleton and the solution of step 1, so the student and the reference answer
 * start from identical data. The call keeps the default seed because REFEITO calls gerar_chamados
 * the same way and compares l1 and l2 with its own lists item by item; another seed here would
 * make correct answers fail. The names bound here outlive the step: df feeds most later steps,
 * gabarito supplies the human labels in step 2, and _cat_verdadeira is read in step 4 for
 * auc_ideal.
 */
const CARREGAR = py`
  import json
  import warnings

  warnings.filterwarnings('ignore')

  df, gabarito, _cat_verdadeira = gerar_chamados()
  for texto, resposta in zip(df['texto'][:8], df['llm_1'][:8]):
      print(texto, '\n   ->', resposta)
`;

/**
 * y must exist before auc, because Python evaluates the default alvo=y once, when the function is
 * defined. A caller that filters X must therefore pass the filtered target too, as steps 5 and 6
 * do, or the lengths differ. The fixed random_state gives the same folds for the same target, so
 * two AUCs over the same rows differ only by their columns. Scaling sits inside the pipeline, so
 * each fold learns it from its training part alone. Step 5's check rebuilds this pipeline and
 * compares at 1e-9, so changes to the folds, seed or model belong there as well.
 */
const MODELO = py`
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import StratifiedKFold, cross_val_score
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler

  y = df['churn']
  cv = StratifiedKFold(5, shuffle=True, random_state=0)

  def modelo():
      return make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))

  def auc(X, alvo=y):
      X, alvo = np.asarray(X, dtype=float), np.asarray(alvo)  # com arrays, a validação roda mais rápido
      return cross_val_score(modelo(), X, alvo, cv=cv, scoring='roc_auc').mean()
`;

/**
 * Kappa example from step 2: a, b, a against a, b, b gives p_o = 2/3 and p_e = 2/3 × 1/3 + 1/3 ×
 * 2/3 = 4/9, so (2/9) ÷ (5/9) = 0.4. In step 6, Xh and yh get a reset index because join matches
 * SUGESTOES by index; with the old labels, rows would pair wrongly or come out empty. The
 * suggestions are drawn before reserva from the same stream, so their order fixes the split. Step
 * 8 reuses auc_res, Xh and concordam, and zeroes categories on a copy, since the last check needs
 * Xh unchanged.
 */
export default montarProjeto({
  prefixo: 'ppf',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Nem toda resposta é JSON',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma operadora de telefonia e internet quer usar os chamados dos clientes para prever
          cancelamentos (churn). Um LLM leu 3.000 chamados com o prompt do artigo e respondeu, em JSON, a categoria, a
          urgência de 1 a 5 e se o cliente ameaça cancelar. Ele rodou duas vezes, e as respostas estão em
          <code>df['llm_1']</code> e <code>df['llm_2']</code>. Uma equipe rotulou 200 chamados à mão. O curso não chama
          nenhum LLM: as rodadas são simuladas, com os defeitos que aparecem na prática. Há respostas fora do formato,
          categorias trocadas e chamados escritos depois de o cliente pedir o cancelamento.
        </p>
        <p><strong>Esta etapa:</strong> antes de usar uma resposta, confira se ela é o que foi pedido. Crie:</p>
        <ul>
          <li>
            <strong><code>ler(s)</code></strong>: devolve o dicionário que está no texto <code>s</code>, se a resposta for
            válida, e <code>None</code> em qualquer outro caso, sem deixar escapar exceção. É válido um objeto JSON com
            <code>categoria</code> em <code>CATS</code>, <code>urgencia</code> inteira de 1 a 5 e <code>cancelar</code>
            booleano. Cuidado: para o Python, <code>True</code> também é um <code>int</code>, mas não serve de urgência;
          </li>
          <li>
            <strong><code>l1</code></strong> e <strong><code>l2</code></strong>: as listas com a leitura de cada resposta
            das duas rodadas, na ordem de <code>df</code> e com os <code>None</code> no lugar;
          </li>
          <li><strong><code>taxa_valida</code></strong>: a fração de respostas válidas em <code>l1</code>.</li>
        </ul>
      `,
      esqueleto: py`
        ${CARREGAR}

        def ler(s):
            pass
      `,
      codigo: py`
        ${CARREGAR}

        def ler(s):
            try:
                r = json.loads(s)
            except Exception:
                return None
            valida = (isinstance(r, dict)
                      and r.get('categoria') in CATS
                      and type(r.get('urgencia')) is int and 1 <= r['urgencia'] <= 5
                      and isinstance(r.get('cancelar'), bool))
            return r if valida else None

        l1 = [ler(s) for s in df['llm_1']]
        l2 = [ler(s) for s in df['llm_2']]
        taxa_valida = np.mean([r is not None for r in l1])
        print(f'respostas válidas: {taxa_valida:.1%}')
      `,
      dica: 'Ponha json.loads num try/except. Depois confira se veio um dict e olhe cada campo com r.get(...). type(u) is int recusa True; isinstance(u, int) não.',
      verificacao: py`
        ${REFEITO}
        _certa = {'categoria': 'sinal', 'urgencia': 4, 'cancelar': True}
        _com = lambda **campos: ler(_json.dumps({**_certa, **campos}))
        _checar('texto livre vira None', lambda: ler('A categoria é sinal.') is None)
        _checar('categoria fora da lista vira None', lambda: _com(categoria='outros', urgencia=3, cancelar=False) is None)
        _checar('campo faltando vira None',
                lambda: all(ler(_json.dumps({k: _certa[k] for k in _certa if k != falta})) is None for falta in _certa))
        _checar('resposta certa passa', lambda: _com() == _certa)
        _checar('a taxa de válidas fica entre 90% e 95%', lambda: 0.90 < taxa_valida < 0.95)
        _checar('urgência 0, 6, 9, 2.5, "alta" ou true vira None',
                lambda: all(_com(urgencia=u) is None for u in (0, 6, 9, 2.5, 'alta', True)))
        _checar('cancelar "sim" ou 1 vira None', lambda: all(_com(cancelar=c) is None for c in ('sim', 1)))
        _checar('um JSON que não é objeto vira None', lambda: all(ler(s) is None for s in ('["sinal", 4, true]', '4', 'null')))
        _checar('l1, l2 e taxa_valida conferem',
                lambda: list(l1) == _l1 and list(l2) == _l2
                and _perto(taxa_valida, 1 - _l1.count(None) / len(_l1), 5e-4))
      `,
    },
    {
      titulo: 'Kappa contra os humanos',
      enunciado: html`
        <p>
          Uma resposta válida ainda pode estar errada. Compare o LLM com as pessoas: <code>gabarito</code> traz a
          <code>linha</code> de <code>df</code> e a <code>categoria</code> dos 200 chamados rotulados à mão. O acerto simples
          engana quando uma categoria domina. O kappa de Cohen desconta a concordância que viria do acaso:
        </p>
        <div class="formula">
          κ = (p<sub>o</sub> − p<sub>e</sub>) ÷ (1 − p<sub>e</sub>)<br>p<sub>o</sub> = fração de posições iguais<br>p<sub>e</sub>
          = Σ (fração do LLM em c)<br>× (fração humana em c)
        </div>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>c1</code></strong> e <strong><code>c2</code></strong>: arrays do numpy com a categoria lida em cada
            rodada, uma por chamado, ou <code>'invalida'</code> onde a leitura deu <code>None</code>;
          </li>
          <li>
            <strong><code>kappa(a, b)</code></strong>: o kappa de duas sequências de rótulos (listas ou arrays), pela
            fórmula, somando sobre os rótulos que aparecem em qualquer uma das duas;
          </li>
          <li>
            <strong><code>g</code></strong> e <strong><code>humano</code></strong>: arrays com as 200 linhas e as 200
            categorias do gabarito;
          </li>
          <li>
            <strong><code>v</code></strong>: 200 booleanos, verdadeiros onde a resposta da primeira rodada é válida;
          </li>
          <li>
            <strong><code>acc_llm</code></strong> e <strong><code>kappa_llm</code></strong>: a concordância e o kappa entre
            as pessoas e a primeira rodada, só nas posições de <code>v</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        from sklearn.metrics import cohen_kappa_score  # para comparar com a sua conta

        def kappa(a, b):
            pass
      `,
      codigo: py`
        from sklearn.metrics import cohen_kappa_score  # para comparar com a sua conta

        def kappa(a, b):
            a, b = np.asarray(a), np.asarray(b)
            p_o = np.mean(a == b)
            p_e = sum(np.mean(a == c) * np.mean(b == c) for c in set(a) | set(b))
            return (p_o - p_e) / (1 - p_e)

        c1 = np.array([r['categoria'] if r else 'invalida' for r in l1])
        c2 = np.array([r['categoria'] if r else 'invalida' for r in l2])
        g = gabarito['linha'].to_numpy()
        humano = gabarito['categoria'].to_numpy()
        v = c1[g] != 'invalida'
        acc_llm = np.mean(c1[g][v] == humano[v])
        kappa_llm = kappa(humano[v], c1[g][v])
        print(f'{v.sum()} chamados comparáveis | concordância {acc_llm:.3f} | kappa {kappa_llm:.3f}')
        print(pd.crosstab(humano[v], c1[g][v], rownames=['humano'], colnames=['LLM']))
      `,
      dica: "Com a e b em arrays, p_o é np.mean(a == b), e p_e soma np.mean(a == c) * np.mean(b == c). g é gabarito['linha'].to_numpy(), e v é c1[g] != 'invalida'.",
      verificacao: py`
        ${REFEITO}
        from sklearn.metrics import cohen_kappa_score as _kappa
        _llm = _c1[_linhas]
        _v = _llm != 'invalida'
        _llm, _humano = _llm[_v], _gabarito['categoria'].to_numpy()[_v]
        _checar('kappa bate com o scikit-learn', lambda: _perto(kappa(_humano, _llm), _kappa(_humano, _llm), 1e-9))
        _checar('kappa de um caso simples: 1 com concordância total',
                lambda: _perto(kappa(['a', 'b', 'a'], ['a', 'b', 'a']), 1))
        _checar('o kappa fica entre 0,75 e 0,9', lambda: 0.75 < kappa_llm < 0.9)
        _checar('c1 e c2 conferem', lambda: list(c1) == list(_c1) and list(c2) == list(_c2))
        _checar('g, humano e v conferem',
                lambda: list(g) == list(_linhas) and list(humano) == list(_gabarito['categoria'])
                and list(v) == list(_v))
        _checar('acc_llm e kappa_llm conferem, sem as respostas inválidas',
                lambda: _perto(acc_llm, np.mean(_llm == _humano), 1e-3) and _perto(kappa_llm, _kappa(_humano, _llm), 1e-3))
        _checar("kappa serve para outros rótulos: entre ['a', 'b', 'a'] e ['a', 'b', 'b'], dá 0,4",
                lambda: _perto(kappa(['a', 'b', 'a'], ['a', 'b', 'b']), 0.4))
      `,
    },
    {
      titulo: 'Duas rodadas dizem onde olhar',
      enunciado: html`
        <p>
          Só 200 chamados têm rótulo humano. Em quais dos outros 2.800 o LLM errou? Rodar o mesmo prompt duas vezes, com
          temperatura acima de zero, custa o dobro, mas traz de brinde um sinal de confiança, que não depende de rótulo nenhum.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>concordam</code></strong>: um array com 3.000 booleanos, verdadeiros onde <code>c1</code> é igual
            a <code>c2</code> e a resposta é válida. Duas respostas inválidas não são um acordo;
          </li>
          <li><strong><code>frac_disc</code></strong>: a fração dos chamados sem acordo;</li>
          <li>
            <strong><code>erro_conc</code></strong> e <strong><code>erro_disc</code></strong>: nas 200 linhas do gabarito, a
            taxa de erro da primeira rodada onde há acordo e onde não há. Erro é <code>c1</code> diferente de
            <code>humano</code>; aqui, a resposta inválida conta como erro.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        concordam = (c1 == c2) & (c1 != 'invalida')
        frac_disc = 1 - concordam.mean()
        errou = c1[g] != humano
        erro_conc = errou[concordam[g]].mean()
        erro_disc = errou[~concordam[g]].mean()
        print(f'sem acordo: {frac_disc:.1%} dos chamados')
        print(f'erro quando concordam: {erro_conc:.1%} | quando discordam: {erro_disc:.1%}')
      `,
      dica: "A máscara é (c1 == c2) & (c1 != 'invalida'). c1[g] != humano marca os erros no gabarito, e concordam[g] os separa em dois grupos.",
      verificacao: py`
        ${REFEITO}
        _errou = _c1[_linhas] != _gabarito['categoria'].to_numpy()
        _checar('erro_conc confere', lambda: _perto(erro_conc, _errou[_acordo[_linhas]].mean()))
        _checar('quando concordam, o erro fica abaixo de 3%', lambda: erro_conc < 0.03)
        _checar('quando discordam, passa de 40%', lambda: erro_disc > 0.4)
        _checar('concordam e frac_disc conferem',
                lambda: list(concordam) == list(_acordo) and _perto(frac_disc, 1 - _acordo.mean()))
        _checar('erro_disc confere', lambda: _perto(erro_disc, _errou[~_acordo[_linhas]].mean()))
      `,
    },
    {
      titulo: 'Quanto a feature vale',
      enunciado: html`
        <p>
          No gabarito, o LLM errou cerca de uma categoria em sete. Quanto isso custa ao modelo de churn? A função <code>auc(X)</code>, que
          já vem pronta, dá a AUC por validação cruzada. Crie:
        </p>
        <ul>
          <li>
            <strong><code>features(c, l)</code></strong>: recebe um array de categorias e uma lista de respostas lidas.
            Devolve um DataFrame novo com estas colunas, nesta ordem: <code>valor_conta</code> e <code>meses_cliente</code>,
            copiadas de <code>df</code>; uma coluna 0/1 <code>'cat_' + k</code> para cada <code>k</code> de
            <code>CATS</code>, com 1 onde <code>c</code> é <code>k</code>; e <code>cancelar</code>, com 1 onde a resposta diz
            que sim e 0 onde diz que não ou é inválida. A urgência fica de fora;
          </li>
          <li><strong><code>X_llm</code></strong>: <code>features(c1, l1)</code>;</li>
          <li><strong><code>auc_base</code></strong>: a AUC só com o cadastro, isto é, a conta e os meses;</li>
          <li><strong><code>auc_llm</code></strong>: a AUC de <code>X_llm</code>;</li>
          <li>
            <strong><code>auc_ideal</code></strong>: a AUC com <code>_cat_verdadeira</code> no lugar de <code>c1</code> e o
            mesmo <code>l1</code>. É a categoria certa de cada chamado, que só uma simulação conhece.
          </li>
        </ul>
      `,
      esqueleto: py`
        ${MODELO}

        def features(c, l):
            pass
      `,
      codigo: py`
        ${MODELO}

        def features(c, l):
            X = df[['valor_conta', 'meses_cliente']].copy()
            for k in CATS:
                X['cat_' + k] = (c == k).astype(int)
            X['cancelar'] = [int(r is not None and r['cancelar']) for r in l]
            return X

        X_llm = features(c1, l1)
        auc_base = auc(df[['valor_conta', 'meses_cliente']])
        auc_llm = auc(X_llm)
        auc_ideal = auc(features(_cat_verdadeira, l1))
        print(f'cadastro {auc_base:.3f} | com o LLM {auc_llm:.3f} | com a categoria verdadeira {auc_ideal:.3f}')
      `,
      dica: "Comece por df[['valor_conta', 'meses_cliente']].copy(). Num laço sobre CATS, acrescente (c == k).astype(int). Em cancelar, teste se a resposta é None antes de ler o campo.",
      verificacao: py`
        ${REFEITO}
        _checar('features tem as colunas pedidas', lambda: list(X_llm.columns) == list(_X.columns))
        _checar('os chamados ajudam muito', lambda: auc_llm > auc_base + 0.1)
        _checar('os erros de categoria custam menos de 0,01 de AUC', lambda: auc_ideal - auc_llm < 0.01)
        _checar('os valores de X_llm conferem', lambda: np.allclose(X_llm.to_numpy(dtype=float), _X))
        _checar('auc_base e auc_llm conferem',
                lambda: _perto(auc_base, ${medidas.auc.base}, 1e-3) and _perto(auc_llm, ${medidas.auc.llm}, 1e-3))
        _checar('auc_ideal confere', lambda: _perto(auc_ideal, ${medidas.auc.ideal}, 1e-3))
        _checar('features confere com as respostas da segunda rodada',
                lambda: list(features(_c2, _l2)['cancelar']) == [r is not None and r['cancelar'] for r in _l2])
      `,
    },
    {
      titulo: 'O texto que vem do futuro',
      enunciado: html`
        <p>
          Um ganho tão grande pede desconfiança. Leia alguns chamados de quem saiu: "já pedi o cancelamento e quero a multa
          estornada". Eles foram abertos <em>depois</em> do pedido, e na hora de prever ainda não existem. O LLM marcou
          <code>cancelar</code> neles, e a feature ficou parecendo ótima.
        </p>
        <p>
          A máscara <code>antes</code> marca os chamados abertos antes do pedido. Tire os outros do treino e também da
          avaliação. Crie:
        </p>
        <ul>
          <li><strong><code>frac_depois</code></strong>: a fração dos chamados que vêm do futuro;</li>
          <li>
            <strong><code>auc_honesta</code></strong>: a AUC de <code>X_llm</code> só nas linhas de <code>antes</code>. O
            segundo argumento de <code>auc</code> é o alvo;
          </li>
          <li>
            <strong><code>auc_base_honesta</code></strong>: a AUC da conta e dos meses nessas mesmas linhas, para a
            comparação ser justa.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          antes = (df['aberto_depois_do_pedido'] == 0).to_numpy()
        `,
        py`
          frac_depois = 1 - antes.mean()
          auc_honesta = auc(X_llm[antes], y[antes])
          auc_base_honesta = auc(X_llm.loc[antes, ['valor_conta', 'meses_cliente']], y[antes])
          print(f'chamados do futuro: {frac_depois:.1%}')
          print(f'com eles {auc_llm:.3f} | sem eles {auc_honesta:.3f} | cadastro, sem eles {auc_base_honesta:.3f}')
        `,
      ),
      dica: 'Filtre a tabela e o alvo com a mesma máscara: auc(X_llm[antes], y[antes]).',
      verificacao: py`
        ${REFEITO}
        from sklearn.linear_model import LogisticRegression as _Logistica
        from sklearn.model_selection import StratifiedKFold as _Folds, cross_val_score as _cvs
        from sklearn.pipeline import make_pipeline as _pipeline
        from sklearn.preprocessing import StandardScaler as _Escala
        _honesta = _cvs(_pipeline(_Escala(), _Logistica(max_iter=1000)), _X[_antes], _df['churn'][_antes],
                        cv=_Folds(5, shuffle=True, random_state=0), scoring='roc_auc').mean()
        _checar('auc_honesta confere', lambda: _perto(auc_honesta, _honesta, 1e-9))
        _checar('os chamados do futuro inflavam a AUC em mais de 0,04', lambda: ${medidas.auc.llm} - auc_honesta > 0.04)
        _checar('mesmo honesta, a feature ainda vale', lambda: auc_honesta > auc_base_honesta + 0.05)
        _checar('auc_base_honesta confere', lambda: _perto(auc_base_honesta, ${medidas.honesta.base}, 1e-3))
        _checar('frac_depois confere', lambda: _perto(frac_depois, 1 - _antes.mean(), 1e-3))
      `,
    },
    {
      titulo: 'Quarenta sugestões, uma escolhida',
      enunciado: html`
        <p>
          A equipe pediu mais ideias, e o LLM sugeriu 40 features. Elas estão em <code>SUGESTOES</code>, nas colunas
          <code>s0</code> a <code>s39</code>. Aqui, são todas ruído puro. A validação vai perceber?
        </p>
        <p>
          <code>Xh</code> e <code>yh</code> são os chamados anteriores ao pedido. As máscaras <code>dev</code> e
          <code>reserva</code> os repartem: cerca de 70% para o desenvolvimento, onde se escolhe, e 30% guardados para
          confirmar. Crie:
        </p>
        <ul>
          <li>
            <strong><code>ganhos</code></strong>: uma lista com um número por sugestão, na ordem das colunas. É a
            <code>auc</code> de <code>Xh</code> mais aquela coluna, nas linhas de <code>dev</code>, menos
            <code>base_dev</code>;
          </li>
          <li>
            <strong><code>melhor</code></strong>: a posição do maior ganho, de 0 a 39, e
            <strong><code>ganho_dev</code></strong>: esse ganho;
          </li>
          <li>
            <strong><code>ganho_reserva</code></strong>: o ganho da escolhida na reserva. Ajuste um <code>modelo()</code> nas
            linhas de <code>dev</code> e meça <code>roc_auc_score</code> nas de <code>reserva</code>, com a probabilidade de
            churn. Ponha essa conta numa função <code>auc_res(X)</code> e faça a AUC com a coluna escolhida menos a AUC sem ela.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.metrics import roc_auc_score

          rr = np.random.RandomState(5)
          Xh = X_llm[antes].reset_index(drop=True)
          yh = y[antes].reset_index(drop=True)
          SUGESTOES = pd.DataFrame(rr.normal(size=(len(Xh), 40)), columns=[f's{j}' for j in range(40)])
          reserva = rr.uniform(size=len(Xh)) < 0.3
          dev = ~reserva
          base_dev = auc(Xh[dev], yh[dev])
        `,
        py`
          def auc_res(X):
              ajustado = modelo().fit(X[dev], yh[dev])
              return roc_auc_score(yh[reserva], ajustado.predict_proba(X[reserva])[:, 1])

          ganhos = [auc(Xh.join(SUGESTOES[s])[dev], yh[dev]) - base_dev for s in SUGESTOES]
          melhor = int(np.argmax(ganhos))
          ganho_dev = ganhos[melhor]
          ganho_reserva = auc_res(Xh.join(SUGESTOES[f's{melhor}'])) - auc_res(Xh)
          print(f'escolhida: s{melhor} | desenvolvimento {ganho_dev:+.4f} | reserva {ganho_reserva:+.4f}')
        `,
      ),
      dica: 'Cada ganho é auc(Xh.join(SUGESTOES[s])[dev], yh[dev]) - base_dev. Para a reserva, escreva uma função que ajusta em X[dev] e avalia predict_proba(X[reserva])[:, 1], e chame-a duas vezes.',
      verificacao: py`
        ${REF}
        _checar('as 40 sugestões foram testadas', lambda: len(ganhos) == 40)
        _checar('a melhor sugestão parece ajudar no desenvolvimento', lambda: ganho_dev > 0)
        _checar('mas a reserva não confirma', lambda: ganho_reserva < ganho_dev)
        _checar('melhor e ganho_dev conferem, medidos só no desenvolvimento',
                lambda: melhor == np.argmax(ganhos) == ${medidas.sugestao.melhor} and _perto(ganho_dev, max(ganhos), 1e-4)
                and _perto(ganho_dev, ${medidas.sugestao.noDesenvolvimento}, 1e-3))
        _checar('ganho_reserva confere', lambda: _perto(ganho_reserva, ${medidas.sugestao.naReserva}, 1e-4))
      `,
    },
    {
      titulo: 'Quanto custa e quanto o cache economiza',
      enunciado: html`
        <p>
          Cada chamada ao LLM é cobrada por token. <code>custo_um(t)</code> estima, em reais, o custo de um texto: um prompt
          fixo de 250 tokens, um token a cada quatro caracteres do texto (uma conta grosseira para o português) e uma resposta
          de 30 tokens. Os preços são hipotéticos. Para uma rodada sobre <code>df['texto']</code>, crie:
        </p>
        <ul>
          <li><strong><code>custo_total</code></strong>: o custo de uma chamada por chamado;</li>
          <li><strong><code>unicos</code></strong>: quantos textos distintos existem;</li>
          <li>
            <strong><code>custo_cache</code></strong>: o custo com um cache, que guarda a resposta e só chama o LLM uma vez
            para cada texto distinto;
          </li>
          <li><strong><code>economia</code></strong>: a fração do custo total que o cache poupa, de 0 a 1.</li>
        </ul>
        <p>
          Os chamados simulados reaproveitam poucas frases, e por isso se repetem tanto. Os reais se repetem bem menos. Mesmo
          assim, o cache evita pagar tudo de novo a cada vez que a base é reprocessada.
        </p>
      `,
      ...continuar(
        py`
          PRECO_ENTRADA = 0.003  # R$ por mil tokens
          PRECO_SAIDA = 0.015

          def custo_um(t):
              return ((250 + len(t) / 4) * PRECO_ENTRADA + 30 * PRECO_SAIDA) / 1000
        `,
        py`
          distintos = df['texto'].unique()
          custo_total = sum(custo_um(t) for t in df['texto'])
          unicos = len(distintos)
          custo_cache = sum(custo_um(t) for t in distintos)
          economia = 1 - custo_cache / custo_total
          print(f'{len(df)} chamados, {unicos} textos distintos')
          print(f'sem cache R$ {custo_total:.4f} | com cache R$ {custo_cache:.4f} | economia {economia:.0%}')
        `,
      ),
      dica: "Some custo_um(t) sobre df['texto'] e, depois, sobre df['texto'].unique(). A economia é 1 menos a razão entre as duas somas.",
      verificacao: py`
        ${REF}
        _custo = lambda textos: sum(((250 + len(t) / 4) * 0.003 + 30 * 0.015) / 1000 for t in textos)
        _textos = gerar_chamados()[0]['texto']
        _total, _cache = _custo(_textos), _custo(set(_textos))
        _checar('custo_um de um texto de 40 caracteres confere',
                lambda: _perto(custo_um('x' * 40), (260 * 0.003 + 30 * 0.015) / 1000, 1e-12))
        _checar('unicos confere', lambda: unicos == len(set(_textos)))
        _checar('economia confere', lambda: _perto(economia, 1 - _cache / _total))
        _checar('custo_total e custo_cache conferem',
                lambda: _perto(custo_total, _total, 1e-4) and _perto(custo_cache, _cache, 1e-4))
      `,
    },
    {
      titulo: 'O pipeline honesto',
      enunciado: html`
        <p>
          Junte as decisões no pipeline que iria para produção. Ele usa as features da primeira rodada, só com os chamados
          anteriores ao pedido, e nenhuma das 40 sugestões. Onde as rodadas não concordam, a categoria vira "revisar": o
          chamado vai para uma pessoa e, enquanto ela não responde, as quatro colunas de categoria ficam em 0.
        </p>
        <p>
          <code>conc_h</code> marca as linhas de <code>Xh</code> em que houve acordo, e <code>auc_res(X)</code>, da etapa 6,
          mede uma tabela na reserva. Crie:
        </p>
        <ul>
          <li>
            <strong><code>Xf</code></strong>: uma cópia de <code>Xh</code> com as colunas <code>cat_</code> zeradas nas linhas
            sem acordo. O resto não muda;
          </li>
          <li><strong><code>auc_final</code></strong>: a AUC de <code>Xf</code> na reserva;</li>
          <li><strong><code>auc_base_final</code></strong>: a AUC na reserva só com a conta e os meses.</li>
        </ul>
        <p>
          Compare também com <code>auc_res(Xh)</code>, sem revisão. Aqui, tirar a categoria dos discordantes custa um pouco de
          AUC até a revisão voltar: parte delas estava certa. O custo é pequeno e depende do sorteio. Com 20 sementes, foi de
          ${formatar(emVinteBases.revisao.custo, 3)} em média, e em ${emVinteBases.revisao.subiu} delas a AUC até subiu. Em troca,
          o modelo não age sobre respostas que, na etapa 3, saíram erradas ou inválidas em mais da metade das vezes.
        </p>
        <p>
          Esta é a segunda visita à reserva, e serve só para relatar a nota. Se você a usasse para escolher entre os dois
          pipelines, ela viraria mais um conjunto de desenvolvimento.
        </p>
      `,
      ...continuar(
        py`
          conc_h = concordam[antes]
        `,
        py`
          Xf = Xh.copy()
          Xf.loc[~conc_h, ['cat_' + k for k in CATS]] = 0
          auc_final = auc_res(Xf)
          auc_base_final = auc_res(Xh[['valor_conta', 'meses_cliente']])
          print(f'cadastro {auc_base_final:.3f} | pipeline honesto {auc_final:.3f} | sem revisão {auc_res(Xh):.3f}')
        `,
      ),
      dica: "Faça Xf = Xh.copy() e depois Xf.loc[~conc_h, colunas] = 0, em que colunas é a lista dos quatro nomes que começam com 'cat_'.",
      verificacao: py`
        ${REFEITO}
        _sem_acordo = ~_acordo[_antes]
        _Xh = _X[_antes].reset_index(drop=True)
        _Xf = _Xh.copy()
        _Xf.loc[_sem_acordo, _categorias] = 0
        _checar('os discordantes ficaram sem categoria', lambda: (Xf.loc[_sem_acordo, _categorias] == 0).all().all())
        _checar('o pipeline honesto ganha do cadastro', lambda: auc_final > auc_base_final + 0.03)
        _checar('mandar os discordantes para revisão custa menos de 0,03 de AUC', lambda: auc_final > ${medidas.final.semRevisao} - 0.03)
        _checar('o resto de Xf é igual a Xh, que não foi alterado',
                lambda: np.array_equal(Xf[_Xf.columns], _Xf) and np.array_equal(Xh, _Xh))
        _checar('auc_final e auc_base_final conferem',
                lambda: _perto(auc_final, ${medidas.final.comRevisao}, 1e-3) and _perto(auc_base_final, ${medidas.final.base}, 1e-3))
      `,
    },
  ],
});
