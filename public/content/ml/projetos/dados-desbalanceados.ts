/*
 * Builds a guided Python exercise on rare fraud, where class weights, SMOTE, copied frauds and
 * undersampling are tried on simulated orders and the gain comes from the threshold instead. SETUP
 * holds the data generator, later stages reuse names left by earlier ones, and each verificacao
 * opens with REF, which regenerates the labels of months 1 and 2 from their seeds rather than
 * reading the student's arrays. CUSTO serves twice: as given code in stage 3, and inside REF with
 * custo( and melhor( turned into _custo( and _melhor(. The checks take expected values from
 * medidas, so changing the data or a seed means measuring those again.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * One RandomState feeds all the draws in a fixed order, so adding, removing or moving one changes
 * the draws after it, and the labels, for the same semente. The label is computed from unrounded
 * values, while the DataFrame keeps rounded ones. With valor at e^5, conta_dias at e^5.5,
 * distancia_km at e^2.5 and the other terms at zero, z is -5.6 and the chance of fraud about
 * 0.37%. A new address adds 1.0 to z, and a further 0.8 when valor passes e^5.5, about 245. The
 * alias on the last line lets REF reach this generator even if the student rebinds gerar_pedidos.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def gerar_pedidos(semente=1, n=20000, base=-5.6):
      r = np.random.RandomState(semente)
      valor = np.exp(r.normal(5.0, 0.8, n))
      conta_dias = np.exp(r.normal(5.5, 1.2, n))
      itens = r.poisson(2.5, n) + 1
      hora = r.randint(0, 24, n)
      madrugada = ((hora >= 1) & (hora <= 5)).astype(int)
      tentativas_cartao = r.poisson(0.3, n)
      endereco_novo = (r.uniform(size=n) < 0.15).astype(int)
      distancia_km = np.exp(r.normal(2.5, 1.0, n))
      email_numeros = r.poisson(1.0, n)
      z = (base + 0.9 * (np.log(valor) - 5) - 0.6 * (np.log(conta_dias) - 5.5) + 0.8 * madrugada
           + 0.7 * tentativas_cartao + 1.0 * endereco_novo + 0.4 * (np.log(distancia_km) - 2.5)
           + 0.25 * email_numeros + 0.8 * endereco_novo * (np.log(valor) > 5.5))
      fraude = (r.uniform(size=n) < 1 / (1 + np.exp(-z))).astype(int)
      return pd.DataFrame({
          'valor': valor.round(2), 'conta_dias': conta_dias.round(), 'itens': itens, 'hora': hora,
          'madrugada': madrugada, 'tentativas_cartao': tentativas_cartao, 'endereco_novo': endereco_novo,
          'distancia_km': distancia_km.round(1), 'email_numeros': email_numeros, 'fraude': fraude})

  _gerar_pedidos = gerar_pedidos
`;

/** As funções que a etapa 3 dá ao estudante. */
const CUSTO = py`
  def custo(y, p, lim):
      """R$ 300 por fraude que passa e R$ 10 por pedido revisado."""
      marcado = p >= lim
      return 300 * np.count_nonzero((y == 1) & ~marcado) + 10 * np.count_nonzero(marcado)

  def melhor(y, p):
      """O limiar mais barato para estes rótulos, e o custo dele."""
      limiares = np.unique(np.quantile(p, np.linspace(0, 1, 400)))
      custos = [custo(y, p, lim) for lim in limiares]
      i = np.argmin(custos)
      return limiares[i], custos[i]
`;

/** O começo das checagens: as métricas, os rótulos e as funções de custo, com nomes que o estudante não usa. */
const REF = py`
  ${PERTO}
  from sklearn.metrics import average_precision_score as _ap, log_loss as _log_loss, roc_auc_score as _auc
  _y_tr, _y_te = (_gerar_pedidos(_mes)['fraude'].to_numpy() for _mes in (1, 2))
  _logit = lambda p: np.log(np.asarray(p) / (1 - np.asarray(p)))
  ${CUSTO.replace(/\b(custo|melhor)\(/g, '_$1(')}
`;

/** Os números do projeto que o artigo, as figuras e as questões citam. */
export const medidas = {
  treino: { pedidos: 20_000, fraudes: 399 },
  teste: { fraudes: 379, prevalencia: 0.019 },
  /** A precisão média no mês de teste, com cada correção. */
  logistica: { nenhuma: 0.163, pesos: 0.16, copias: 0.16, smote: 0.156, undersampling: 0.161 },
  boosting: { nenhuma: 0.132, pesos: 0.123, copias: 0.116, smote: 0.095, undersampling: 0.104 },
  semPeso: { media: 0.02, logLoss: 0.077, marcados: 10 },
  comPeso: { media: 0.334, logLoss: 0.488, marcados: 4868 },
  /** Quanto o logit sobe com os pesos, e em que fração dos pedidos o limiar equivalente decide igual. */
  equivalencia: { deslocamento: 3.94, concordam: 0.99 },
  custo: { semPeso: 112_000, comPeso: 79_280, foraDoFold: 75_900, pelaConta: 74_390, noTeste: 73_080 },
  limiarForaDoFold: 0.0556,
  amostra: { linhas: 2359, logLoss: 0.17, corrigido: 0.0771, completo: 0.077 },
  /** Para cada número de fraudes no treino, a precisão média com 49 e com 10 pedidos normais por fraude. */
  curva: [
    { fraudes: 50, ap: [0.151, 0.134] },
    { fraudes: 200, ap: [0.158, 0.158] },
    { fraudes: 800, ap: [0.163, 0.16] },
  ],
};

/**
 * These two groups are pasted into the Python checks as number literals when the module loads, so
 * editing a figure in medidas also moves what a student's answer must match. For example,
 * logistica.nenhuma makes stage 4 require ap_smote < 0.163 + 0.005, that is, below 0.168, and
 * stage 6 accept ap_sub only within 0.01 of 0.163. The boosting values 0.132, 0.116 and 0.095 are
 * compared in stage 5 with an atol of 0.012, far looser than the 0.002 used for the logistic
 * model's AP in stage 1.
 */
const { logistica, boosting } = medidas;

/**
 * Placed at the end of the enunciado of stages 5 to 8. Stages 6 to 8 train no boosting themselves,
 * but carry the notice because the stage 5 fits are repeated. Two of those three fits run on
 * balanced data: 19,601 normal orders plus as many frauds, 39,202 rows instead of 20,000, with up
 * to 200 trees each. The stage number is written by hand in the text, so inserting or moving a
 * stage before the boosting one means editing it here too.
 */
const DEMORA = html`
  <p class="texto-sec">
    Da etapa 5 em diante, cada envio refaz os três treinos do boosting. Num celular, isso pode passar do limite de tempo: se
    passar, use um computador.
  </p>
`;

/**
 * Stage order matters: stage 1 leaves A, B, esc, y_tr, y_te and p_log, stage 3 leaves custo,
 * melhor, reais and melhor_log, and stage 5 needs A_s and y_s from stage 4. Stages 5, 6 and 7 each
 * rebind r with a fixed seed, so their draws don't depend on earlier ones. In stage 2, w = 20000 /
 * (2 × 399) ≈ 25.06 and w0 ≈ 0.51, so ln(w) ≈ 3.22 but ln(w/w0) ≈ 3.89, close to the measured
 * shift of 3.94. In stage 6, beta = 0.1 turns a p_sub of 0.5 into 0.05 / 0.55 ≈ 0.091.
 */
export default montarProjeto({
  prefixo: 'pdd',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A acurácia que não diz nada',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma loja online quer marcar pedidos suspeitos para alguém revisar antes do envio. Uma
          fraude que passa custa R$ 300. Revisar um pedido custa R$ 10, seja ele fraude ou não. Cerca de 2% dos pedidos são
          fraudes. Os dados são simulados: um mês de 20 mil pedidos para treinar e o mês seguinte para testar. Vale a pena
          equilibrar as classes? Você vai tentar quatro maneiras e medir cada uma.
        </p>
        <p>
          <strong>Esta etapa:</strong> o código já prepara as features padronizadas (<code>A</code> no treino,
          <code>B</code> no teste) e os rótulos (<code>y_tr</code> e <code>y_te</code>). Treine uma
          <code>LogisticRegression(max_iter=2000)</code> em <code>A</code> e crie, tudo no mês de teste e sem arredondar:
        </p>
        <ul>
          <li><strong><code>prev</code></strong>: a prevalência, a fração dos pedidos que são fraudes;</li>
          <li><strong><code>acc_nada</code></strong>: a acurácia de quem responde sempre "não é fraude";</li>
          <li><strong><code>p_log</code></strong>: um array com a probabilidade de fraude de cada pedido;</li>
          <li><strong><code>acc_log</code></strong>: a acurácia de marcar os pedidos com <code>p_log >= 0.5</code>;</li>
          <li>
            <strong><code>auc_log</code></strong> e <strong><code>ap_log</code></strong>: a AUC e a precisão média (AP) de
            <code>p_log</code>. Uma ordem sorteada teria AUC perto de 0,5 e AP perto de <code>prev</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          import warnings
          warnings.filterwarnings('ignore')
          from sklearn.linear_model import LogisticRegression
          from sklearn.metrics import average_precision_score, log_loss, roc_auc_score
          from sklearn.preprocessing import StandardScaler

          tr, te = gerar_pedidos(1), gerar_pedidos(2)
          COLS = [c for c in tr.columns if c != 'fraude']

          def preparar(d):
              """As features, com as três de cauda longa em logaritmo."""
              X = d[COLS].copy()
              for c in ['valor', 'conta_dias', 'distancia_km']:
                  X[c] = np.log(X[c])
              return X

          esc = StandardScaler().fit(preparar(tr))
          A, B = esc.transform(preparar(tr)), esc.transform(preparar(te))
          y_tr, y_te = tr['fraude'].to_numpy(), te['fraude'].to_numpy()
          print(f'treino: {y_tr.sum()} fraudes em {len(y_tr)} pedidos')
        `,
        py`
          prev = y_te.mean()
          acc_nada = 1 - prev
          p_log = LogisticRegression(max_iter=2000).fit(A, y_tr).predict_proba(B)[:, 1]
          acc_log = ((p_log >= 0.5) == y_te).mean()
          auc_log = roc_auc_score(y_te, p_log)
          ap_log = average_precision_score(y_te, p_log)
          print(f'acurácia: nunca é fraude {acc_nada:.4f} | logística {acc_log:.4f}')
          print(f'AUC {auc_log:.3f} | AP {ap_log:.3f} (ao acaso: {prev:.3f})')
        `,
      ),
      dica: 'prev = y_te.mean(), acc_nada = 1 - prev e acc_log = ((p_log >= 0.5) == y_te).mean(). A probabilidade de fraude é a coluna 1 de predict_proba(B).',
      verificacao: py`
        ${REF}
        _checar('a prevalência é de uns 2%', lambda: 0.015 < prev < 0.025)
        _checar('a logística quase não passa de "nunca é fraude" na acurácia', lambda: abs(acc_log - acc_nada) < 0.003)
        _checar('mas ordena bem: AUC acima de 0,8', lambda: auc_log > 0.8)
        _checar('e a AP é várias vezes a prevalência', lambda: ap_log > 5 * prev)
        _checar('prev, acc_nada e acc_log conferem com o mês de teste',
                lambda: _perto(prev, _y_te.mean(), 1e-4) and _perto(acc_nada, 1 - _y_te.mean(), 6e-5)
                and _perto(acc_log, ((np.asarray(p_log) >= 0.5) == _y_te).mean(), 6e-5))
        _checar('p_log confere: probabilidades para o teste, de um modelo que só viu o treino',
                lambda: _perto(np.mean(p_log), 0.0195, 3e-4)
                and _perto(_ap(_y_te, p_log), ${logistica.nenhuma}, 0.002))
        _checar('auc_log e ap_log conferem com p_log',
                lambda: _perto(auc_log, _auc(_y_te, p_log), 1e-3)
                and _perto(ap_log, _ap(_y_te, p_log), 1e-3))
      `,
    },
    {
      titulo: 'O que o class_weight muda',
      enunciado: html`
        <p>
          A primeira correção é dar mais peso às fraudes. Com <code>class_weight='balanced'</code>, cada fraude pesa
          w = n / (2 × n<sub>fraudes</sub>). Treine a mesma logística com essa opção. Ela ordena melhor os pedidos, ou só dá
          números mais altos a todos? Crie:
        </p>
        <ul>
          <li><strong><code>p_bal</code></strong>: as probabilidades desse modelo no teste;</li>
          <li><strong><code>auc_bal</code></strong> e <strong><code>ap_bal</code></strong>: a AUC e a AP delas;</li>
          <li>
            <strong><code>ll_log</code></strong> e <strong><code>ll_bal</code></strong>: o log loss de <code>p_log</code> e o
            de <code>p_bal</code>;
          </li>
          <li><strong><code>w</code></strong>: o peso de cada fraude, com as contagens do treino;</li>
          <li>
            <strong><code>desloc</code></strong>: a média, nos pedidos do teste, de <code>logit(p_bal) - logit(p_log)</code>.
          </li>
        </ul>
        <p>
          Compare <code>desloc</code> com ln(w). Ele sai um pouco maior, porque o <code>'balanced'</code> também baixa o peso
          de cada pedido normal, para w₀ = n / (2 × n<sub>normais</sub>), cerca de meio. O que desloca o logit é a razão entre
          os dois pesos: veja como ln(w / w₀) chega perto.
        </p>
      `,
      ...continuar(
        py`
          def logit(p):
              return np.log(p / (1 - p))
        `,
        py`
          com_peso = LogisticRegression(max_iter=2000, class_weight='balanced').fit(A, y_tr)
          p_bal = com_peso.predict_proba(B)[:, 1]
          auc_bal, ap_bal = roc_auc_score(y_te, p_bal), average_precision_score(y_te, p_bal)
          ll_log, ll_bal = log_loss(y_te, p_log), log_loss(y_te, p_bal)
          w = len(y_tr) / (2 * y_tr.sum())
          w0 = len(y_tr) / (2 * (y_tr == 0).sum())
          desloc = (logit(p_bal) - logit(p_log)).mean()
          print(f'com peso: AUC {auc_log:.4f} -> {auc_bal:.4f} | AP {ap_log:.4f} -> {ap_bal:.4f}')
          print(f'log loss {ll_log:.3f} -> {ll_bal:.3f}')
          print(f'probabilidade média {p_log.mean():.3f} -> {p_bal.mean():.3f} (taxa real: {prev:.3f})')
          print(f'w = {w:.1f} | ln(w) = {np.log(w):.2f} | ln(w/w0) = {np.log(w / w0):.2f}')
          print(f'o logit subiu {desloc:.2f}')
        `,
      ),
      dica: "p_bal sai como p_log, com class_weight='balanced' no modelo. w = len(y_tr) / (2 * y_tr.sum()) e desloc = (logit(p_bal) - logit(p_log)).mean().",
      verificacao: py`
        ${REF}
        _checar('a ordenação quase não muda', lambda: abs(auc_bal - _auc(_y_te, p_log)) < 0.005
                and abs(ap_bal - _ap(_y_te, p_log)) < 0.01)
        _checar('as probabilidades ficam muito mais altas que a realidade', lambda: np.mean(p_bal) > 10 * _y_te.mean())
        _checar('o log loss piora várias vezes', lambda: ll_bal > 4 * ll_log)
        _checar('o logit sobe na ordem de ln(w)', lambda: 0.7 * np.log(w) < desloc < 1.5 * np.log(w))
        _checar('p_bal confere, e ap_bal, ll_log e ll_bal são medidos no teste',
                lambda: _perto(np.mean(p_bal), ${medidas.comPeso.media}, 0.003)
                and _perto(ap_bal, _ap(_y_te, p_bal), 1e-3)
                and _perto(ll_log, _log_loss(_y_te, p_log), 1e-3) and _perto(ll_bal, _log_loss(_y_te, p_bal), 1e-3))
        _checar('w e desloc conferem',
                lambda: _perto(w, len(_y_tr) / (2 * _y_tr.sum()), 0.05)
                and _perto(desloc, np.mean(_logit(p_bal) - _logit(p_log)), 0.01))
      `,
    },
    {
      titulo: 'O limiar é que decide',
      enunciado: html`
        <p>
          A loja não paga as contas com AP. Quanto custa cada modelo, em reais? Depende do limiar, o corte a partir do qual um
          pedido é marcado. Deixar passar um pedido com probabilidade p custa, em média, 300 × p. Revisá-lo custa 10. Então:
        </p>
        <div class="formula">revise quando 300 × p > 10,<br>ou seja, p > 1/30</div>
        <p>
          A função <code>custo</code> dá o gasto do mês com um limiar. A função <code>melhor</code> experimenta até 400 limiares
          e devolve o par (limiar, custo) do mais barato. Ela olha os rótulos, então no teste dá um número otimista, que só
          serve de referência. Crie, no mês de teste:
        </p>
        <ul>
          <li>
            <strong><code>custo_log_05</code></strong> e <strong><code>custo_bal_05</code></strong>: o custo de
            <code>p_log</code> e o de <code>p_bal</code> no limiar 0,5;
          </li>
          <li><strong><code>custo_log_teoria</code></strong>: o custo de <code>p_log</code> no limiar 1/30;</li>
          <li>
            <strong><code>melhor_log</code></strong> e <strong><code>melhor_bal</code></strong>: o menor custo de cada modelo
            (só o custo, sem o limiar).
          </li>
        </ul>
      `,
      ...continuar(
        py`
          ${CUSTO}
        `,
        py`
          def reais(v):
              return 'R$ ' + f'{v:,.0f}'.replace(',', '.')

          custo_log_05, custo_bal_05 = custo(y_te, p_log, 0.5), custo(y_te, p_bal, 0.5)
          custo_log_teoria = custo(y_te, p_log, 1 / 30)
          melhor_log, melhor_bal = melhor(y_te, p_log)[1], melhor(y_te, p_bal)[1]
          print(f'limiar 0,5: sem peso {reais(custo_log_05)} | com peso {reais(custo_bal_05)}')
          print(f'limiar 1/30: sem peso {reais(custo_log_teoria)}')
          print(f'melhor limiar: sem peso {reais(melhor_log)} | com peso {reais(melhor_bal)}')
        `,
      ),
      dica: 'custo(y_te, p_log, 0.5) dá o primeiro número. melhor(y_te, p_log) devolve dois valores, e o custo é o de posição 1. Escreva 1 / 30, sem arredondar.',
      verificacao: py`
        ${REF}
        _checar('no corte 0,5, o balanced parece muito melhor', lambda: custo_bal_05 < custo_log_05 - 20000)
        _checar('com o corte da conta, o modelo sem peso fica perto do melhor possível',
                lambda: custo_log_teoria < 1.05 * melhor_log)
        _checar('no melhor corte, os dois empatam (diferença menor que 3%)',
                lambda: abs(melhor_log - melhor_bal) < 0.03 * melhor_log)
        _checar('custo_log_05 e custo_bal_05 conferem',
                lambda: custo_log_05 == _custo(_y_te, p_log, 0.5) and custo_bal_05 == _custo(_y_te, p_bal, 0.5))
        _checar('custo_log_teoria confere com o limiar 1/30',
                lambda: _perto(custo_log_teoria, _custo(_y_te, p_log, 1 / 30), 100))
        _checar('melhor_log e melhor_bal conferem',
                lambda: melhor_log == _melhor(_y_te, p_log)[1] and melhor_bal == _melhor(_y_te, p_bal)[1])
      `,
    },
    {
      titulo: 'SMOTE escrito à mão',
      enunciado: html`
        <p>
          A segunda correção é inventar fraudes. Complete <strong><code>smote(Xp, n_novos, k=5, semente=0)</code></strong>, que
          recebe as linhas da classe rara e devolve um array só com as <code>n_novos</code> linhas sintéticas:
        </p>
        <ol>
          <li>
            Ajuste <code>NearestNeighbors(n_neighbors=k + 1)</code> em <code>Xp</code> e peça os índices dos vizinhos de cada
            linha, com <code>kneighbors(Xp)</code>. Descarte a primeira coluna: ela é o próprio ponto.
          </li>
          <li>
            Sorteie com <code>r</code>, nesta ordem e <code>n_novos</code> de cada vez: as linhas de partida i
            (<code>randint</code>); qual dos k vizinhos usar (<code>randint</code>), o que dá a linha j; e os λ entre 0 e 1
            (<code>uniform</code>), um por ponto novo.
          </li>
          <li>Devolva <code>Xp[i] + λ × (Xp[j] − Xp[i])</code>.</li>
        </ol>
        <p>Aplique a função às fraudes do treino, com k e semente padrão, até as duas classes terem o mesmo tamanho. Crie:</p>
        <ul>
          <li><strong><code>A_s</code></strong>: o array <code>A</code> com as linhas sintéticas no fim;</li>
          <li><strong><code>y_s</code></strong>: o array <code>y_tr</code> seguido de um 1 para cada linha sintética;</li>
          <li>
            <strong><code>ap_smote</code></strong> e <strong><code>melhor_smote</code></strong>: a AP e o menor custo (o de
            <code>melhor</code>), no teste, da logística sem pesos treinada com eles. O teste fica como está.
          </li>
        </ul>
        <p>
          Ao comparar com <code>melhor_log</code>, lembre que uma única fraude custa R$ 300. Uma diferença desse tamanho, para
          qualquer lado, é empate.
        </p>
      `,
      esqueleto: py`
        from sklearn.neighbors import NearestNeighbors

        def smote(Xp, n_novos, k=5, semente=0):
            r = np.random.RandomState(semente)
            pass
      `,
      codigo: py`
        from sklearn.neighbors import NearestNeighbors

        def smote(Xp, n_novos, k=5, semente=0):
            r = np.random.RandomState(semente)
            vizinhos = NearestNeighbors(n_neighbors=k + 1).fit(Xp).kneighbors(Xp)[1][:, 1:]
            i = r.randint(0, len(Xp), n_novos)
            j = vizinhos[i, r.randint(0, k, n_novos)]
            return Xp[i] + r.uniform(size=(n_novos, 1)) * (Xp[j] - Xp[i])

        novas = smote(A[y_tr == 1], (y_tr == 0).sum() - y_tr.sum())
        A_s = np.vstack([A, novas])
        y_s = np.concatenate([y_tr, np.ones(len(novas), dtype=int)])
        p_smote = LogisticRegression(max_iter=2000).fit(A_s, y_s).predict_proba(B)[:, 1]
        ap_smote = average_precision_score(y_te, p_smote)
        melhor_smote = melhor(y_te, p_smote)[1]
        print(f'{len(novas)} fraudes sintéticas | AP {ap_log:.4f} -> {ap_smote:.4f}')
        print(f'melhor custo {reais(melhor_log)} -> {reais(melhor_smote)}')
      `,
      dica: 'vizinhos = NearestNeighbors(n_neighbors=k + 1).fit(Xp).kneighbors(Xp)[1][:, 1:]; i = r.randint(0, len(Xp), n_novos); j = vizinhos[i, r.randint(0, k, n_novos)]; devolva Xp[i] + r.uniform(size=(n_novos, 1)) * (Xp[j] - Xp[i]).',
      verificacao: py`
        ${REF}
        _s = smote(np.array([[0, 0], [1, 0], [0, 1], [5, 5], [6, 5]], dtype=float), 200, k=1, semente=3)

        def _enche_os_lados():
            # Num triângulo, com k = 2, os pontos novos se espalham pelos três lados, e nenhum cai fora deles.
            cantos = np.array([[0, 0], [4, 1], [1, 3]], dtype=float)
            pontos = np.asarray(smote(cantos, 300, k=2, semente=3))
            pesos = np.linalg.solve(np.vstack([cantos.T, np.ones(3)]), np.vstack([pontos.T, np.ones(300)]))
            no_lado = np.abs(pesos) < 1e-6
            return ((no_lado.sum(axis=0) == 1).mean() > 0.95 and pesos.min() > -1e-6
                    and no_lado.sum(axis=1).min() > 40 and len(np.unique(pontos.round(6), axis=0)) > 250)

        _checar('os pontos sintéticos ficam nos segmentos entre vizinhos',
                lambda: _s.shape == (200, 2) and ((_s <= 1 + 1e-9).all(axis=1) | (_s >= 5 - 1e-9).all(axis=1)).all())
        _checar('as classes ficaram iguais', lambda: (np.asarray(y_s) == 1).sum() == (np.asarray(y_s) == 0).sum())
        _checar('o SMOTE não melhora a ordenação', lambda: ap_smote < ${logistica.nenhuma} + 0.005)
        _checar('nem o melhor custo', lambda: melhor_smote > 0.97 * melhor_log)
        _checar('smote confere: pontos novos, e não cópias, no caminho até cada um dos k vizinhos', _enche_os_lados)
        _checar('A_s confere: o treino e, depois dele, linhas parecidas com as fraudes do treino',
                lambda: len(A_s) == len(y_s) and np.allclose(A_s[:len(A)], A) and np.array_equal(y_s[:len(A)], _y_tr)
                and np.allclose(np.mean(A_s[len(A):], axis=0), A[_y_tr == 1].mean(axis=0), atol=0.2))
        _checar('ap_smote e melhor_smote conferem',
                lambda: _perto(ap_smote, ${logistica.smote}, 0.005) and _perto(melhor_smote, melhor_log, 2000))
      `,
    },
    {
      titulo: 'No boosting, reamostrar atrapalha',
      enunciado: html`
        <p>
          A logística é rígida: não tem como decorar uma fraude. Um boosting de árvores tem. O código já traz a terceira
          correção, <code>A_o</code> e <code>y_o</code>, com as fraudes copiadas até igualar as classes. Treine um
          <code>hgb()</code> novo em cada conjunto e guarde a AP no teste:
        </p>
        <ul>
          <li><strong><code>ap_hgb</code></strong>: com o treino original;</li>
          <li><strong><code>ap_hgb_over</code></strong>: com <code>A_o</code> e <code>y_o</code>;</li>
          <li><strong><code>ap_hgb_smote</code></strong>: com <code>A_s</code> e <code>y_s</code>, da etapa anterior.</li>
        </ul>
        <p>
          Veja também o <code>n_iter_</code> de cada modelo, o número de árvores. Com mais de 10 mil linhas, esse boosting separa
          10% do treino como validação. Quando ela deixa de melhorar, o treino termina. O que acontece com essa parada antecipada
          se a validação está cheia de cópias das fraudes em que ele treina?
        </p>
        ${DEMORA}
      `,
      ...continuar(
        py`
          from sklearn.ensemble import HistGradientBoostingClassifier

          def hgb():
              return HistGradientBoostingClassifier(max_iter=200, learning_rate=0.05, random_state=0)

          r = np.random.RandomState(0)
          copias = r.choice(np.flatnonzero(y_tr == 1), (y_tr == 0).sum() - y_tr.sum(), replace=True)
          A_o, y_o = np.vstack([A, A[copias]]), np.concatenate([y_tr, y_tr[copias]])
        `,
        py`
          def ap_do_boosting(nome, X, y):
              modelo = hgb().fit(X, y)
              ap = average_precision_score(y_te, modelo.predict_proba(B)[:, 1])
              print(f'boosting, {nome}: AP {ap:.4f} com {modelo.n_iter_} árvores')
              return ap

          ap_hgb = ap_do_boosting('treino original', A, y_tr)
          ap_hgb_over = ap_do_boosting('cópias', A_o, y_o)
          ap_hgb_smote = ap_do_boosting('SMOTE', A_s, y_s)
        `,
      ),
      dica: 'ap_hgb = average_precision_score(y_te, hgb().fit(A, y_tr).predict_proba(B)[:, 1]). Nos outros dois, só mudam os dados do fit.',
      verificacao: py`
        ${REF}
        _checar('as cópias igualaram as classes', lambda: (y_o == 1).sum() == (y_o == 0).sum())
        _checar('copiar fraudes piora o boosting', lambda: ap_hgb_over < ap_hgb - 0.005)
        _checar('o SMOTE piora ainda mais', lambda: ap_hgb_smote < ap_hgb_over)
        _checar('as três APs conferem: são as das probabilidades, no mês de teste',
                lambda: np.allclose([ap_hgb, ap_hgb_over, ap_hgb_smote],
                                    [${boosting.nenhuma}, ${boosting.copias}, ${boosting.smote}], atol=0.012))
      `,
    },
    {
      titulo: 'Jogar fora negativos, com a conta de volta',
      enunciado: html`
        <p>
          A quarta correção é o undersampling. O array <code>sub</code> tem as posições de todas as fraudes do treino e de uma
          fração β = 0,1 dos pedidos normais. Um modelo treinado ali acha que a fraude é bem mais comum do que é. Como você
          sabe quanto jogou fora, dá para desfazer o exagero da probabilidade p<sub>s</sub> que ele devolve:
        </p>
        <div class="formula">p = β × p<sub>s</sub> /<br>(β × p<sub>s</sub> − p<sub>s</sub> + 1)</div>
        <p>Treine a logística sem pesos só nas linhas <code>sub</code> e crie, no teste:</p>
        <ul>
          <li><strong><code>p_sub</code></strong>: as probabilidades como saem do modelo;</li>
          <li><strong><code>p_corr</code></strong>: as mesmas, corrigidas pela fórmula;</li>
          <li><strong><code>ap_sub</code></strong>: a AP de <code>p_sub</code>;</li>
          <li>
            <strong><code>ll_sub</code></strong> e <strong><code>ll_corr</code></strong>: o log loss antes e depois da correção.
          </li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          beta = 0.1
          r = np.random.RandomState(0)
          normais = np.flatnonzero(y_tr == 0)
          sub = np.concatenate([np.flatnonzero(y_tr == 1),
                                r.choice(normais, int(beta * len(normais)), replace=False)])
        `,
        py`
          p_sub = LogisticRegression(max_iter=2000).fit(A[sub], y_tr[sub]).predict_proba(B)[:, 1]
          p_corr = beta * p_sub / (beta * p_sub - p_sub + 1)
          ap_sub = average_precision_score(y_te, p_sub)
          ll_sub, ll_corr = log_loss(y_te, p_sub), log_loss(y_te, p_corr)
          print(f'{len(sub)} linhas em vez de {len(y_tr)} | AP {ap_log:.4f} -> {ap_sub:.4f}')
          print(f'log loss: completo {ll_log:.4f} | amostra {ll_sub:.4f} | corrigida {ll_corr:.4f}')
        `,
      ),
      dica: 'Treine com fit(A[sub], y_tr[sub]). A correção vale para o array inteiro: beta * p_sub / (beta * p_sub - p_sub + 1).',
      verificacao: py`
        ${REF}
        # Quem chamou o modelo de sub já usou a amostra.
        _checar('a amostra tem todas as fraudes e 10% dos normais',
                lambda: hasattr(sub, 'predict') or _y_tr[sub].sum() == _y_tr.sum()
                and (_y_tr[sub] == 0).sum() == int(0.1 * (_y_tr == 0).sum()))
        _checar('a ordenação quase não muda', lambda: abs(ap_sub - ${logistica.nenhuma}) < 0.01)
        _checar('sem correção, o log loss piora muito', lambda: ll_sub > 1.8 * ${medidas.amostra.completo})
        _checar('com a correção, volta para perto do modelo completo', lambda: abs(ll_corr - ${medidas.amostra.completo}) < 0.003)
        _checar('p_corr confere com a fórmula aplicada a p_sub',
                lambda: np.allclose(p_corr, [0.1 * p / (0.1 * p - p + 1) for p in p_sub], atol=1e-3))
        _checar('ap_sub, ll_sub e ll_corr conferem com p_sub e p_corr',
                lambda: _perto(ap_sub, _ap(_y_te, p_sub), 1e-3)
                and _perto(ll_sub, _log_loss(_y_te, p_sub), 1e-3) and _perto(ll_corr, _log_loss(_y_te, p_corr), 1e-3))
      `,
    },
    {
      titulo: 'O que importa é quantas fraudes',
      enunciado: html`
        <p>
          Mexer na proporção não melhorou nada. E ter mais fraudes de verdade? O código traz um histórico de 120 mil pedidos:
          as features em <code>G</code>, os rótulos em <code>y_g</code>, as posições das fraudes em <code>i_pos</code> e as dos
          normais em <code>i_neg</code>.
        </p>
        <p>
          Preencha o dicionário <strong><code>curva</code></strong>. A chave é a tupla <code>(npos, razao)</code>. O valor é a
          AP, no mês de teste, da logística sem pesos treinada com <code>npos</code> fraudes e <code>npos * razao</code> pedidos
          normais.
        </p>
        <ul>
          <li>No laço de fora, <code>npos</code> vale 50, 200 e 800.</li>
          <li>No de dentro, <code>razao</code> vale 49 (a proporção real) e depois 10.</li>
          <li>
            Em cada volta, sorteie primeiro as fraudes e depois os normais, com <code>r.choice(..., replace=False)</code>. Use
            sempre o <code>r</code> que já existe: com só 50 fraudes, o resultado muda bastante de um sorteio para outro.
          </li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          grande = gerar_pedidos(3, 120000)
          G, y_g = esc.transform(preparar(grande)), grande['fraude'].to_numpy()
          i_pos, i_neg = np.flatnonzero(y_g == 1), np.flatnonzero(y_g == 0)
          r = np.random.RandomState(1)
          curva = {}
        `,
        py`
          for npos in [50, 200, 800]:
              for razao in [49, 10]:
                  linhas = np.concatenate([r.choice(i_pos, npos, replace=False),
                                           r.choice(i_neg, npos * razao, replace=False)])
                  modelo = LogisticRegression(max_iter=2000).fit(G[linhas], y_g[linhas])
                  curva[(npos, razao)] = average_precision_score(y_te, modelo.predict_proba(B)[:, 1])
          for (npos, razao), ap in curva.items():
              print(f'{npos:>3} fraudes e {npos * razao:>5} normais: AP {ap:.4f}')
        `,
      ),
      dica: 'linhas = np.concatenate([r.choice(i_pos, npos, replace=False), r.choice(i_neg, npos * razao, replace=False)]). Treine em G[linhas] e y_g[linhas], e meça em B.',
      verificacao: py`
        ${REF}
        _checar('as 6 combinações estão na curva',
                lambda: set(curva) == {(n, k) for n in (50, 200, 800) for k in (49, 10)})
        _checar('mais fraudes melhoram a AP', lambda: curva[(800, 49)] > curva[(50, 49)] + 0.005)
        _checar('com 800 fraudes, descartar normais quase não muda nada',
                lambda: abs(curva[(800, 49)] - curva[(800, 10)]) < 0.005)
        _checar('curva confere: a AP no mês de teste, com os sorteios na ordem do enunciado',
                lambda: np.allclose([[curva[(n, k)] for k in (49, 10)] for n in (50, 200, 800)],
                                    ${JSON.stringify(medidas.curva.map(({ ap }) => ap))}, atol=0.003))
      `,
    },
    {
      titulo: 'Escolher o corte sem espiar o teste',
      enunciado: html`
        <p>
          Fica a logística da etapa 1, sem pesos nem reamostragem. Falta entregar o limiar. O de <code>melhor_log</code> não
          vale: ele foi escolhido com os rótulos de um mês que, na vida real, ainda não aconteceu. Há duas saídas honestas. Uma
          é a conta, 1/30. A outra é procurar o limiar no treino, dando a cada pedido a probabilidade de um modelo que não o
          viu.
        </p>
        <p>
          Obtenha essas probabilidades fora do fold com <code>cross_val_predict</code>, usando
          <code>cv=StratifiedKFold(5, shuffle=True, random_state=0)</code> e <code>method='predict_proba'</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>lim_oof</code></strong>: o limiar que <code>melhor</code> escolhe com <code>y_tr</code> e essas
            probabilidades, sem arredondar;
          </li>
          <li><strong><code>custo_oof</code></strong>: o custo de <code>p_log</code> no teste com esse limiar;</li>
          <li><strong><code>custo_conta</code></strong>: o custo de <code>p_log</code> no teste com o limiar 1/30;</li>
          <li><strong><code>otimismo</code></strong>: <code>custo_conta - melhor_log</code>.</li>
        </ul>
        <p>
          Compare com os R$ 112 mil do limiar 0,5. A economia toda veio do limiar, e a regra que a loja leva cabe numa linha:
          revise o pedido quando a probabilidade chegar a 1/30.
        </p>
        ${DEMORA}
      `,
      ...continuar(
        py`
          from sklearn.model_selection import StratifiedKFold, cross_val_predict
        `,
        py`
          folds = StratifiedKFold(5, shuffle=True, random_state=0)
          p_oof = cross_val_predict(LogisticRegression(max_iter=2000), A, y_tr,
                                    cv=folds, method='predict_proba')[:, 1]
          lim_oof = melhor(y_tr, p_oof)[0]
          custo_oof = custo(y_te, p_log, lim_oof)
          custo_conta = custo(y_te, p_log, 1 / 30)
          otimismo = custo_conta - melhor_log
          print(f'limiar fora do fold ({lim_oof:.4f}): {reais(custo_oof)}')
          print(f'limiar da conta (1/30): {reais(custo_conta)} | melhor no teste: {reais(melhor_log)}')
          print(f'otimismo de quem espia o teste: {reais(otimismo)}')
        `,
      ),
      dica: "cross_val_predict(LogisticRegression(max_iter=2000), A, y_tr, cv=..., method='predict_proba') devolve duas colunas; fique com a 1. Com ela em p_oof, o limiar é melhor(y_tr, p_oof)[0].",
      verificacao: py`
        ${REF}
        _checar('custo_conta confere', lambda: custo_conta == _custo(_y_te, p_log, 1 / 30))
        _checar('o melhor no teste é otimista', lambda: otimismo > 0)
        _checar('os cortes honestos ficam a menos de 6% do otimista',
                lambda: max(custo_oof, custo_conta) < 1.06 * melhor_log)
        _checar('o corte fora da dobra fica na mesma região do 1/30', lambda: 0.01 < lim_oof < 0.1)
        _checar('lim_oof confere: vem das probabilidades do treino, fora do fold',
                lambda: _perto(lim_oof, ${medidas.limiarForaDoFold}, 6e-4))
        _checar('custo_oof e otimismo conferem',
                lambda: custo_oof == _custo(_y_te, p_log, lim_oof) and otimismo == custo_conta - melhor_log)
      `,
    },
  ],
});
