/*
 * Builds a Portuguese-language project of eight Python exercises on fine-tuning, from choosing a
 * GPU to deciding whether to publish an adapter, and exports the reference figures it is checked
 * against. SETUP holds the Python the steps share: simulated data drawn through keyed generators,
 * small numpy and scikit-learn models, and scoring helpers. Each step pairs a statement with a
 * solution and checks, and the checks compare the results with medidas, pasted in as Python
 * literals. The figures therefore depend on SETUP: changing a generator key, a sample size or the
 * order of draws can shift them past the tolerances, so both must change together.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo e as figuras citam do projeto. Os acertos estão em %, e os intervalos, em pontos percentuais. */
export const medidas = {
  /** Completo, LoRA e QLoRA: os GB e a menor GPU em que cabem. */
  memoria: { '1B': [21.2, 4.5, 2.7], '8B': [134, 22.3, 10.3], '70B': [1130, 151.3, 46.3] },
  gpus: { '1B': ['24 GB', '24 GB', '24 GB'], '8B': [null, '24 GB', '24 GB'], '70B': [null, null, '48 GB'] },
  erroSemLora: 0.612,
  errosPorPosto: { 1: 0.314, 2: 0.194, 4: 0.093, 8: 0.096, 32: 0.102 },
  /** O erro acima do piso, no LoRA e no treino completo, por número de exemplos. */
  excesso: { 20: [0.31, 0.369], 40: [0.049, 0.269], 80: [0.011, 0.057], 320: [0.002, 0.009] },
  registros: 1994,
  /** Validação e produção. */
  semDedup: [88.7, 71.1],
  comDedup: [69.4, 71.1],
  curva: { 50: 53.2, 100: 65.2, 200: 67.5, 500: 71.2, 1000: 70.4, 2000: 71.0 },
  /** Acurácia e recall de cobrança. */
  limpo: [71.2, 73.5],
  ruidoso: [69.0, 44.4],
  /** Acerto geral e acerto na tarefa. */
  base: [88.1, 12],
  porEpoca: { 1: [84.8, 35], 3: [78.8, 70], 10: [73.5, 76], 30: [66.8, 76] },
  replay: { 10: [77.0, 77], 20: [82.7, 78], 50: [86.5, 77] },
  /** Os pesos do DPO com β = 0,5. */
  pesosDoDpo: [13.2, 2.22],
  /** Qualidade, tamanho e KL. */
  politicas: {
    referencia: [0.555, 286, 0],
    beta20: [0.701, 393, 0.48],
    beta05: [0.764, 459, 1.54],
    beta01: [0.773, 469, 2.08],
    rdpo: [0.858, 303, 1.1],
  },
  /** Antes, depois e as duas pontas do intervalo da diferença. */
  portao: {
    v1: { tarefa: [68.8, 86.0, 13.8, 21.2], geral: [81.8, 81.7, -1.7, 1.3], decisao: 'publicar' },
    v2: {
      tarefa: [68.8, 89.8, 17.2, 25.0],
      geral: [81.8, 72.5, -11.8, -7.2],
      decisao: 'barrar: esquecimento',
    },
    v3: { tarefa: [68.8, 70.5, -0.5, 4.0], geral: [81.8, 82.0, -1.3, 1.7], decisao: 'barrar: ganho incerto' },
  },
} as const;

/** As funções e as checagens usam os nomes que começam com _: o estudante pode reaproveitar os outros. */
const SETUP = py`
  import math
  import zlib
  import numpy as np
  from sklearn.feature_extraction.text import TfidfVectorizer
  from sklearn.linear_model import LogisticRegression

  ${RNG}

  # Modelos e GPUs. As ativações são as de um lote, com gradient checkpointing.
  MODELOS = {
      '1B': {'params': 1.2e9, 'camadas': 16, 'd': 2048, 'ativacoes_gb': 2.0},
      '8B': {'params': 8.0e9, 'camadas': 32, 'd': 4096, 'ativacoes_gb': 6.0},
      '70B': {'params': 70e9, 'camadas': 80, 'd': 8192, 'ativacoes_gb': 10.0},
  }
  GPUS = {'24 GB': 24, '48 GB': 48, '80 GB': 80}

  # Um modelo linear pré-treinado e uma tarefa que pede uma mudança de posto 4
  D = _D = 32
  RUIDO = 0.3

  def _pesos():
      rng = _rng('base')
      w0 = rng.randn(_D, _D) / math.sqrt(_D)
      u = np.linalg.qr(rng.randn(_D, 4))[0]
      v = np.linalg.qr(rng.randn(_D, 4))[0]
      return w0, u @ np.diag([3.0, 2.0, 1.5, 1.0]) @ v.T

  W0, _DELTA = _pesos()

  def dados(n, parte='treino'):
      rng = _rng('dados', parte, n)
      X = rng.randn(n, _D)
      return X, X @ (W0 + _DELTA).T + RUIDO * rng.randn(n, _D)

  _dados = dados

  XV, YV = _XV, _YV = dados(2000, 'validacao')

  def erro(M):
      """O erro quadrático médio do modelo W0 + M na validação."""
      return float(np.mean((_XV @ (W0 + M).T - _YV) ** 2))

  def iniciar_lora(r):
      return np.zeros((_D, r)), _rng('lora', r).randn(r, _D) / math.sqrt(_D)

  # Tickets de suporte
  CATEGORIAS = _CATEGORIAS = {
      'senha': ['senha', 'login', 'acesso', 'bloqueada', 'redefinir', 'entrar'],
      'entrega': ['entrega', 'pedido', 'rastreio', 'atraso', 'transportadora', 'chegou'],
      'cancelamento': ['cancelar', 'assinatura', 'encerrar', 'plano', 'desistir', 'multa'],
      'cobranca': ['fatura', 'cobranca', 'boleto', 'valor', 'pagamento', 'duplicada'],
      'cadastro': ['cadastro', 'endereco', 'email', 'telefone', 'dados', 'alterar'],
      'app': ['aplicativo', 'trava', 'erro', 'atualizacao', 'tela', 'celular'],
  }
  _NOMES = list(_CATEGORIAS)
  _COMUNS = ['oi', 'por favor', 'preciso de ajuda', 'urgente', 'nao consigo', 'como faco',
             'ontem', 'hoje', 'minha', 'meu', 'obrigado', 'ainda']

  def tickets(n, parte):
      """Cada ticket tem uma ou duas palavras da sua categoria, uma de qualquer categoria e três comuns."""
      rng = _rng('tickets', parte, n)
      uma = lambda opcoes: opcoes[rng.randint(len(opcoes))]
      lista = []
      for _ in range(n):
          categoria, outra = uma(_NOMES), uma(_NOMES)
          palavras = [uma(_CATEGORIAS[categoria]), uma(_CATEGORIAS[outra]), uma(_COMUNS), uma(_COMUNS), uma(_COMUNS)]
          if rng.rand() < 0.3:
              palavras.append(uma(_CATEGORIAS[categoria]))
          rng.shuffle(palavras)
          lista.append({'texto': ' '.join(palavras), 'categoria': categoria})
      return lista

  _tickets = tickets

  def coleta():
      """800 tickets rotulados e as cópias que o sistema de origem gravou de novo, embaralhados."""
      rng = _rng('dup')
      lista = []
      for ticket in _tickets(800, 'coleta'):
          lista.append(ticket)
          texto = ticket['texto']
          while rng.rand() < 0.6:
              formas = [texto.upper(), '  ' + texto + '?', texto.replace(' ', '  ', 1)]
              lista.append({**ticket, 'texto': formas[rng.randint(3)]})
      rng.shuffle(lista)
      return lista

  _coleta = coleta

  PRODUCAO = tickets(3000, 'producao')
  BASE_PROMPT = 0.66

  def separar(lista):
      ordem = _rng('separar', len(lista)).permutation(len(lista))
      corte = int(0.8 * len(lista))
      return [lista[i] for i in ordem[:corte]], [lista[i] for i in ordem[corte:]]

  def avaliar(treino, teste):
      """Treina um classificador de texto e mede a acurácia e o recall de cada categoria."""
      vetorizador = TfidfVectorizer()
      modelo = LogisticRegression(max_iter=2000, C=10)
      modelo.fit(vetorizador.fit_transform([t['texto'] for t in treino]), [t['categoria'] for t in treino])
      reais = np.array([t['categoria'] for t in teste])
      acertos = modelo.predict(vetorizador.transform([t['texto'] for t in teste])) == reais
      return {'acuracia': float(acertos.mean()), 'recall': {c: float(acertos[reais == c].mean()) for c in _NOMES}}

  # Um classificador de uso geral e uma tarefa nova
  _F, _C = 16, 8
  _MU = 0.9 * _rng('classes').randn(_C, _F)

  def _phi(x, flag):
      """A flag faz o papel da instrução no prompt: 0 no uso geral, 1 na tarefa."""
      return np.hstack([x, x * flag, np.full((len(x), 1), float(flag))])

  def geral(n, parte):
      rng = _rng('geral', parte, n)
      y = rng.randint(0, _C, n)
      return _phi(_MU[y] + rng.randn(n, _F), 0), y

  def tarefa(n, parte):
      rng = _rng('tarefa', parte, n)
      c = rng.randint(0, _C, n)
      return _phi(_MU[c] + rng.randn(n, _F), 1), (c >= 4).astype(int)

  def treinar(W, b, X, y, epocas, lr=0.1):
      """Continua o treino a partir de (W, b), em lotes de 32, e devolve os novos pesos."""
      W, b = W.copy(), b.copy()
      alvos = np.eye(_C)[y]
      for _ in range(epocas):
          for i in range(0, len(X), 32):
              lote = X[i:i + 32]
              z = lote @ W.T + b
              e = np.exp(z - z.max(axis=1, keepdims=True))
              P = e / e.sum(axis=1, keepdims=True) - alvos[i:i + 32]
              W -= lr * P.T @ lote / len(lote)
              b -= lr * P.mean(axis=0)
      return W, b

  def acuracia(W, b, X, y):
      return float(np.mean((X @ W.T + b).argmax(axis=1) == y))

  XG, YG = geral(4000, 'treino')
  XGV, YGV = geral(2000, 'validacao')
  XT, YT = tarefa(400, 'treino')
  XTV, YTV = tarefa(1000, 'validacao')
  W_BASE, B_BASE = treinar(np.zeros((_C, 2 * _F + 1)), np.zeros(_C), XG, YG, 20)

  # Preferências entre as respostas candidatas de cada prompt
  _K = 8

  def _prompts(n, parte):
      rng = _rng('prompts', parte)
      prompts = []
      for _ in range(n):
          qualidade = rng.rand(_K)
          tamanho = np.round(rng.lognormal(math.log(250), 0.5, _K)).astype(int)
          prompts.append({'qualidade': qualidade, 'tamanho': tamanho, 's_ref': 0.8 * qualidade + 0.7 * rng.randn(_K)})
      return prompts

  PROMPTS_TREINO = _prompts(400, 'treino')
  PROMPTS_TESTE = _prompts(300, 'teste')

  def phi(p):
      """Uma linha por candidata: a qualidade e o tamanho, em centenas de tokens."""
      return np.column_stack([p['qualidade'], p['tamanho'] / 100])

  _descrever = phi

  def _sm(z):
      e = np.exp(z - z.max())
      return e / e.sum()

  def pares_de_preferencia(vies_tamanho=1.0):
      """Três pares (escolhida, rejeitada) por prompt. O anotador dá peso 6 à qualidade, e gosta de respostas longas."""
      rng = _rng('pares', vies_tamanho)
      pares = []
      for p in PROMPTS_TREINO:
          f, ref = _descrever(p), _sm(p['s_ref'])
          for _ in range(3):
              i, j = rng.choice(_K, 2, replace=False, p=ref)
              margem = 6 * (f[i, 0] - f[j, 0]) + vies_tamanho * (f[i, 1] - f[j, 1])
              pares.append((f[i], f[j]) if rng.rand() < 1 / (1 + math.exp(-margem)) else (f[j], f[i]))
      return pares

  def medir(w):
      """A qualidade e o tamanho esperados da política de pesos w, e a divergência KL dela para a referência."""
      somas = np.zeros(3)
      for p in PROMPTS_TESTE:
          ref, pi = _sm(p['s_ref']), _sm(p['s_ref'] + _descrever(p) @ w)
          somas += [pi @ p['qualidade'], pi @ p['tamanho'], pi @ np.log(np.maximum(pi, 1e-300) / ref)]
      return dict(zip(['qualidade', 'tamanho', 'kl'], (somas / len(PROMPTS_TESTE)).tolist()))

  # O golden set antes e depois de três adaptadores
  def _par(conjunto, p_depois, adaptador):
      n, p_antes = {'tarefa': (400, 0.71), 'geral': (600, 0.82)}[conjunto]
      u = _rng('golden', conjunto).rand(n)
      v = np.clip(u + 0.15 * (_rng('golden', conjunto, adaptador).rand(n) - 0.5), 0, 1)
      return (u < p_antes).astype(int), (v < p_depois).astype(int)

  GOLDEN = {nome: {'tarefa': _par('tarefa', na_tarefa, nome), 'geral': _par('geral', no_geral, nome)}
            for nome, na_tarefa, no_geral in [('v1', 0.86, 0.82), ('v2', 0.90, 0.74), ('v3', 0.715, 0.82)]}
`;

/**
 * The text goes into the markup unescaped, so a name containing < or & would have to arrive
 * already written as an entity; the present callers pass only Python names and signatures, such as
 * memoria(nome, modo, r=16), which contain neither. The statements below are template literals
 * evaluated while the module loads, so this constant must be initialised before the montarProjeto
 * call. The Python snippets have their own variable called nome: a plain {nome} there stays Python
 * text, and only the dollar form reaches this function.
 */
const nome = (texto: string) => `<strong><code>${texto}</code></strong>`;

/** Uma das medidas em Python, onde as chaves numéricas continuam números. */
const emPython = (valor: object) => JSON.stringify(valor).replace(/"(\d+)":/g, '$1:');

/**
 * Later steps build on earlier names: the third calls treinar_lora from the second. Checks reach
 * setup helpers through underscore aliases, so a student who reassigns dados or tickets does not
 * break them. Expected values are rounded, hence the tolerances: for 8B in LoRA, 16 × 8192 × 4 ×
 * 32 = 16,777,216 adapter parameters take 0.268 GB, plus 16 and 6 gives 22.268, stored as 22.3 and
 * accepted within 0.06. Some checks pair values by position: Object.values(medidas.politicas) must
 * stay in the order reference, beta 2.0, 0.5, 0.1, R-DPO. Replay keys are percentages, so 20 looks
 * up replay[0.2].
 */
export default montarProjeto({
  prefixo: 'pft',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A memória do treino e a GPU que cabe',
      enunciado: html`
        <p><strong>O projeto:</strong> seu time quer ajustar um modelo para o suporte de uma loja. Você vai da escolha da GPU à decisão de publicar. Pequenos modelos em numpy fazem o papel do modelo de linguagem, e os dados são simulados; o método é o de um treino de verdade. O <code>math</code> e o <code>np</code> já estão importados.</p>
        <p><strong>Esta etapa:</strong> <code>MODELOS[nome]</code> é um dicionário com <code>params</code>, <code>camadas</code>, <code>d</code> e <code>ativacoes_gb</code>. O adaptador cobre quatro matrizes d × d por camada, e por isso tem r × (d + d) × 4 × camadas parâmetros. Os bytes dependem do modo:</p>
        <ul>
          <li><code>'completo'</code>: 16 por parâmetro do modelo (o peso, o gradiente, uma cópia em 32 bits e os dois momentos do Adam);</li>
          <li><code>'lora'</code>: 2 por parâmetro do modelo, mais 16 por parâmetro do adaptador;</li>
          <li><code>'qlora'</code>: 0,5 por parâmetro do modelo, mais 16 por parâmetro do adaptador.</li>
        </ul>
        <p>Escreva ${nome('memoria(nome, modo, r=16)')}, que devolve os bytes ÷ 10⁹ mais <code>ativacoes_gb</code>, sem arredondar. Depois crie ${nome('cabe')}, para os três modelos e os três modos: <code>cabe[nome][modo]</code> é o nome da primeira GPU de <code>GPUS</code> (nome → GB) cuja capacidade é pelo menos essa memória, ou <code>None</code> se nenhuma serve.</p>
      `,
      esqueleto: '',
      codigo: py`
        MODOS = ['completo', 'lora', 'qlora']

        def memoria(nome, modo, r=16):
            m = MODELOS[nome]
            adaptador = r * (m['d'] + m['d']) * 4 * m['camadas']
            if modo == 'completo':
                total = 16 * m['params']
            else:
                total = (2 if modo == 'lora' else 0.5) * m['params'] + 16 * adaptador
            return total / 1e9 + m['ativacoes_gb']

        def menor_gpu(gb):
            return next((gpu for gpu, capacidade in GPUS.items() if gb <= capacidade), None)

        cabe = {nome: {modo: menor_gpu(memoria(nome, modo)) for modo in MODOS} for nome in MODELOS}
        for nome in MODELOS:
            print(nome, {modo: round(memoria(nome, modo), 1) for modo in MODOS})
        print(cabe)
      `,
      dica: 'Conte os parâmetros do adaptador uma vez, no começo da função. GPUS já vem em ordem crescente: a primeira que serve é a menor.',
      verificacao: py`
        ${REF}
        _checar('o 8B em LoRA, à mão: 16 + 16,8 milhões × 16 bytes + 6', lambda: _perto(memoria('8B', 'lora'), 22.268435456))
        _checar('o 8B completo não cabe em nenhuma GPU', lambda: cabe['8B']['completo'] is None)
        _checar('o 8B em LoRA cabe na de 24 GB', lambda: cabe['8B']['lora'] == '24 GB')
        _checar('o 70B em QLoRA cabe numa de 48 GB', lambda: cabe['70B']['qlora'] == '48 GB' and cabe['70B']['lora'] is None)
        _checar('memoria confere nos três modos e com outro posto', lambda: all(
            _perto(memoria(n, modo), gb, 0.06) for n, gbs in ${emPython(medidas.memoria)}.items()
            for modo, gb in zip(['completo', 'lora', 'qlora'], gbs)) and _perto(memoria('8B', 'qlora', r=64), 11.074, 0.06))
        _checar('cabe confere nos três modelos e nos três modos', lambda: all(
            cabe[n][modo] == gpu for n, gpus in ${emPython(medidas.gpus).replaceAll('null', 'None')}.items()
            for modo, gpu in zip(['completo', 'lora', 'qlora'], gpus)))
      `,
    },
    {
      titulo: 'Um LoRA do zero, e o posto que a tarefa pede',
      enunciado: html`
        <p>O modelo pré-treinado é a matriz <code>W0</code>, de 32 × 32, e fica congelado. A tarefa nova pede uma mudança nele, de um posto que você vai descobrir. <code>X</code> e <code>Y</code> têm um exemplo por linha. <code>erro(M)</code> dá o erro quadrático médio do modelo <code>W0 + M</code> na validação. Nem o modelo perfeito zera esse erro: o ruído dos dados impõe um piso de <code>RUIDO ** 2</code> = 0,09.</p>
        <p>Escreva ${nome('treinar_lora(X, Y, r, passos=400, lr=0.15)')}. Parta de <code>B, A = iniciar_lora(r)</code> e repita <code>passos</code> vezes, sendo n o número de linhas:</p>
        <ol>
          <li>calcule o gradiente <code>G = (X @ (W0 + B @ A).T - Y).T @ X / n</code>;</li>
          <li>subtraia <code>lr * G @ A.T</code> de B e <code>lr * B.T @ G</code> de A, as duas contas com os valores de antes do passo.</li>
        </ol>
        <p>Devolva <code>(B, A)</code>. Depois crie, sem arredondar:</p>
        <ul>
          <li>${nome('erro_inicial')}: o erro de <code>B @ A</code> com r = 4 e <code>passos=0</code>;</li>
          <li>${nome('erros_posto')}: um dicionário r → erro de <code>B @ A</code> depois do treino, para r = 1, 2, 4, 8 e 32.</li>
        </ul>
      `,
      ...continuar(
        'X, Y = dados(300)',
        py`
        def treinar_lora(X, Y, r, passos=400, lr=0.15):
            B, A = iniciar_lora(r)
            # O mesmo G, com os produtos que não mudam de um passo para outro feitos uma vez só
            XX, YX = X.T @ X / len(X), Y.T @ X / len(X)
            for _ in range(passos):
                G = (W0 + B @ A) @ XX - YX
                B, A = B - lr * G @ A.T, A - lr * B.T @ G
            return B, A

        B, A = treinar_lora(X, Y, 4, passos=0)
        erro_inicial = erro(B @ A)
        erros_posto = {}
        for r in [1, 2, 4, 8, 32]:
            B, A = treinar_lora(X, Y, r)
            erros_posto[r] = erro(B @ A)
        print(f'antes do treino: {erro_inicial:.3f}')
        print({r: round(e, 3) for r, e in erros_posto.items()})
      `,
      ),
      dica: 'Atribua os dois de uma vez, B, A = B - ..., A - ..., e as duas contas usam os valores antigos. A função erro recebe só a mudança, sem o W0.',
      verificacao: py`
        ${REF}
        _checar('com B em zero, o modelo começa igual ao original', lambda: _perto(erro_inicial, erro(np.zeros((32, 32)))))
        _checar('r = 4 chega a menos de 5% acima do piso', lambda: erros_posto[4] < 1.05 * RUIDO ** 2)
        _checar('r = 1 fica a mais do triplo do piso', lambda: erros_posto[1] > 3 * RUIDO ** 2)
        _checar('r = 32 não ganha nada sobre r = 4', lambda: erros_posto[32] >= erros_posto[4])
        _checar('erros_posto confere',
                lambda: all(_perto(erros_posto[r], e, 0.003) for r, e in ${emPython(medidas.errosPorPosto)}.items()))
        _checar('treinar_lora confere: no primeiro passo, A não muda, porque a conta dele usa o B de antes, que é zero',
                lambda: np.allclose(treinar_lora(*_dados(40), 4, passos=1)[1], iniciar_lora(4)[1]))
      `,
    },
    {
      titulo: 'LoRA contra o treino completo, com poucos exemplos',
      enunciado: html`
        <p>O LoRA de posto 4 aprende 256 números. O treino completo aprende os 1.024 da matriz. Com poucos exemplos, essa liberdade ajuda ou atrapalha?</p>
        <p>Escreva ${nome('treinar_completo(X, Y, passos=400, lr=0.15)')}. A mudança M, de 32 × 32, começa em zero. A cada passo, subtraia dela <code>lr * (X @ (W0 + M).T - Y).T @ X / n</code>. Devolva M.</p>
        <p>Depois crie ${nome('excesso')}, um dicionário n → <code>{'lora': …, 'completo': …}</code>, para n = 20, 40, 80 e 320. Cada valor é o <code>erro</code> da mudança aprendida menos o piso, <code>RUIDO ** 2</code>, sem arredondar. Treine os dois em <code>dados(n)</code>, e o LoRA com r = 4.</p>
      `,
      esqueleto: '',
      codigo: py`
        def treinar_completo(X, Y, passos=400, lr=0.15):
            M = np.zeros((D, D))
            XX, YX = X.T @ X / len(X), Y.T @ X / len(X)
            for _ in range(passos):
                M -= lr * ((W0 + M) @ XX - YX)
            return M

        excesso = {}
        for n in [20, 40, 80, 320]:
            Xn, Yn = dados(n)
            B, A = treinar_lora(Xn, Yn, 4)
            excesso[n] = {'lora': erro(B @ A) - RUIDO ** 2, 'completo': erro(treinar_completo(Xn, Yn)) - RUIDO ** 2}
            print(n, {forma: round(e, 3) for forma, e in excesso[n].items()})
      `,
      dica: 'Para cada n: sorteie os dados com dados(n), treine o LoRA de posto 4 e treine a mudança completa. Não reaproveite o X da etapa anterior.',
      verificacao: py`
        ${REF}
        _checar('com 40 exemplos, o completo erra mais do triplo do LoRA', lambda: excesso[40]['completo'] > 3 * excesso[40]['lora'])
        _checar('com 320, a diferença quase some', lambda: excesso[320]['completo'] - excesso[320]['lora'] < 0.02)
        _checar('mais dados ajudam os dois', lambda: all(excesso[320][k] < excesso[40][k] for k in ['lora', 'completo']))
        _checar('excesso confere', lambda: all(
            _perto(excesso[n][k], e, 0.002 + 0.05 * e) for n, par in ${emPython(medidas.excesso)}.items()
            for k, e in zip(['lora', 'completo'], par)))
      `,
    },
    {
      titulo: 'Duplicatas que inflam a validação',
      enunciado: html`
        <p>A tarefa agora é classificar tickets de suporte. <code>dados_coleta</code> é uma lista de dicionários com <code>texto</code> e <code>categoria</code>. O sistema de origem gravou muitos tickets mais de uma vez, com pequenas diferenças. Escreva:</p>
        <ul>
          <li>${nome('normalizar(texto)')}: passa para minúsculas, troca cada <code>?</code> por um espaço e junta as palavras com um espaço só, sem sobras nas pontas;</li>
          <li>${nome('deduplicar(lista)')}: devolve uma lista com o primeiro ticket de cada texto normalizado, na ordem em que vieram.</li>
        </ul>
        <p><code>separar(lista)</code> devolve <code>(treino, validacao)</code>. <code>avaliar(treino, teste)</code> treina um classificador e devolve um dicionário, com a acurácia no teste na chave <code>'acuracia'</code>. <code>PRODUCAO</code> traz 3.000 tickets novos.</p>
        <p>Crie ${nome('sem_dedup')}, separando a coleta como ela veio, e ${nome('com_dedup')}, deduplicando antes de separar. Cada um é um dicionário <code>{'validacao': …, 'producao': …}</code>, com as duas acurácias (de 0 a 1) do classificador treinado só na parte de treino.</p>
      `,
      ...continuar(
        'dados_coleta = coleta()',
        py`
        def normalizar(texto):
            return ' '.join(texto.lower().replace('?', ' ').split())

        def deduplicar(lista):
            primeiros = {}
            for ticket in lista:
                primeiros.setdefault(normalizar(ticket['texto']), ticket)
            return list(primeiros.values())

        def cenario(lista):
            treino, validacao = separar(lista)
            return {'validacao': avaliar(treino, validacao)['acuracia'], 'producao': avaliar(treino, PRODUCAO)['acuracia']}

        unicos = deduplicar(dados_coleta)
        sem_dedup = cenario(dados_coleta)
        com_dedup = cenario(unicos)
        print(f'{len(dados_coleta)} registros, {len(unicos)} tickets distintos')
        print('sem deduplicar:', {k: round(v, 3) for k, v in sem_dedup.items()})
        print('deduplicando:', {k: round(v, 3) for k, v in com_dedup.items()})
      `,
      ),
      dica: "' '.join(texto.split()) acerta os espaços. Em cada cenário, chame avaliar duas vezes com a mesma lista de treino: uma com a validação, outra com PRODUCAO.",
      verificacao: py`
        ${REF}
        _checar('normalizar à mão', lambda: normalizar('  COMO  troco a senha?') == 'como troco a senha')
        _checar('sobram os 800 tickets originais', lambda: len(deduplicar(_coleta())) == 800)
        _checar('sem deduplicar, a validação promete mais de 10 pontos acima da produção',
                lambda: sem_dedup['validacao'] - sem_dedup['producao'] > 0.10)
        _checar('deduplicando antes, validação e produção ficam a menos de 3 pontos',
                lambda: abs(com_dedup['validacao'] - com_dedup['producao']) < 0.03)
        _checar('deduplicar confere: fica o primeiro de cada texto, na ordem', lambda: [t['categoria'] for t in deduplicar([
            {'texto': 'Oi?', 'categoria': 'senha'}, {'texto': 'ajuda', 'categoria': 'app'},
            {'texto': 'oi', 'categoria': 'entrega'}])] == ['senha', 'app'])
        _checar('sem_dedup e com_dedup conferem', lambda: all(
            _perto(100 * d['validacao'], v, 1.4) and _perto(100 * d['producao'], p, 0.6)
            for d, (v, p) in [(sem_dedup, ${emPython(medidas.semDedup)}), (com_dedup, ${emPython(medidas.comDedup)})]))
        _checar('normalizar confere: o ? vira um espaço, mesmo entre duas palavras',
                lambda: normalizar('Troco a senha?NAO sei') == 'troco a senha nao sei')
      `,
    },
    {
      titulo: 'Quantos exemplos, e de que qualidade',
      enunciado: html`
        <p>Com o melhor prompt, o modelo-base acerta <code>BASE_PROMPT</code> = 0,66 em produção. Quantos exemplos o treino precisa para passar disso? Crie:</p>
        <ul>
          <li>${nome('curva')}: um dicionário n → acurácia em <code>PRODUCAO</code> do classificador treinado em <code>tickets(n, 'curva')</code>, para cada n de <code>ns</code>;</li>
          <li>${nome('n_minimo')}: o menor n cuja acurácia fica acima de <code>BASE_PROMPT</code>.</li>
        </ul>
        <p>Agora, um anotador que confunde cobrança com cancelamento. Escreva ${nome('com_ruido(lista, frac)')}, que devolve uma lista nova, com cópias dos tickets, sem alterar a original. Crie um só gerador, <code>_rng('ruido', frac)</code>, e percorra a lista em ordem. Para cada ticket de <code>'cobranca'</code>, e só para eles, sorteie um <code>rand()</code>: se der menos que <code>frac</code>, a categoria vira <code>'cancelamento'</code>.</p>
        <p>Por fim, guarde o dicionário inteiro que <code>avaliar</code> devolve em <code>PRODUCAO</code>, com a <code>'acuracia'</code> e o <code>'recall'</code> de cada categoria, para dois treinos:</p>
        <ul>
          <li>${nome('limpo_500')}: <code>tickets(500, 'curva')</code>;</li>
          <li>${nome('ruidoso_2000')}: <code>tickets(2000, 'curva')</code> com ruído de 0,35.</li>
        </ul>
      `,
      ...continuar(
        'ns = [50, 100, 200, 500, 1000, 2000]',
        py`
        def com_ruido(lista, frac):
            rng = _rng('ruido', frac)
            copias = [dict(ticket) for ticket in lista]
            for ticket in copias:
                if ticket['categoria'] == 'cobranca' and rng.rand() < frac:
                    ticket['categoria'] = 'cancelamento'
            return copias

        resultados = {n: avaliar(tickets(n, 'curva'), PRODUCAO) for n in ns}
        curva = {n: resultados[n]['acuracia'] for n in ns}
        n_minimo = min(n for n in ns if curva[n] > BASE_PROMPT)
        limpo_500 = resultados[500]
        ruidoso_2000 = avaliar(com_ruido(tickets(2000, 'curva'), 0.35), PRODUCAO)
        print({n: round(a, 3) for n, a in curva.items()}, 'passa o prompt com', n_minimo)
        for rotulo, resultado in [('500 limpos', limpo_500), ('2000 com ruído', ruidoso_2000)]:
            print(f"{rotulo}: acurácia {resultado['acuracia']:.3f}, recall de cobrança {resultado['recall']['cobranca']:.3f}")
      `,
      ),
      dica: "Copie cada ticket com dict(ticket) antes de trocar a categoria: list(lista) copia só a lista. O número que importa é ruidoso_2000['recall']['cobranca'].",
      verificacao: py`
        ${REF}
        _rotulos = lambda lista: [t['categoria'] for t in lista]

        def _preserva():
            lista = _tickets(50, 'x')
            com_ruido(lista, 1.0)
            antes, depois = _rotulos(_tickets(300, 'x')), _rotulos(com_ruido(_tickets(300, 'x'), 1.0))
            return (_rotulos(lista) == _rotulos(_tickets(50, 'x'))
                    and sum(a != d for a, d in zip(antes, depois)) == antes.count('cobranca'))

        _checar('200 exemplos já passam o prompt', lambda: n_minimo == 200)
        _checar('a curva achata: de 500 para 2000 ganha menos de 2 pontos', lambda: curva[2000] - curva[500] < 0.02)
        _checar('o ruído não muda o original', _preserva)
        _checar('a acurácia geral quase não muda', lambda: abs(ruidoso_2000['acuracia'] - limpo_500['acuracia']) < 0.04)
        _checar('mas o recall de cobrança cai mais de 20 pontos',
                lambda: limpo_500['recall']['cobranca'] - ruidoso_2000['recall']['cobranca'] > 0.20)
        _checar('curva confere', lambda: all(_perto(100 * curva[n], a, 0.8) for n, a in ${emPython(medidas.curva)}.items()))
        _checar('limpo_500 e ruidoso_2000 conferem', lambda: all(
            _perto(100 * d['acuracia'], a, 0.8) and _perto(100 * d['recall']['cobranca'], r, 2.5)
            for d, (a, r) in [(limpo_500, ${emPython(medidas.limpo)}), (ruidoso_2000, ${emPython(medidas.ruidoso)})]))
        _cobranca = [t for t in _tickets(300, 'x') if t['categoria'] == 'cobranca']
        _outro = {'texto': 'esqueci a senha', 'categoria': 'senha'}
        _checar('com_ruido confere: só os tickets de cobrança gastam um sorteio',
                lambda: _rotulos(com_ruido([_outro, *_cobranca], 0.5))[1:] == _rotulos(com_ruido(_cobranca, 0.5)))
      `,
    },
    {
      titulo: 'Esquecimento e replay',
      enunciado: html`
        <p>O classificador (<code>W_BASE</code>, <code>B_BASE</code>) foi treinado para o uso geral, em <code>XG</code>, <code>YG</code>. Você vai ensinar a ele uma tarefa nova, com os 400 exemplos de <code>XT</code>, <code>YT</code>. <code>treinar(W, b, X, y, epocas)</code> devolve o novo par <code>(W, b)</code>, sem alterar o que recebeu. Meça com <code>acuracia(W, b, X, y)</code>: o uso geral em <code>XGV</code>, <code>YGV</code>, e a tarefa em <code>XTV</code>, <code>YTV</code>. Todo treino parte de novo da base. Crie:</p>
        <ul>
          <li>${nome('por_epoca')}: um dicionário épocas → tupla (acerto geral, acerto na tarefa), treinando só na tarefa por 1, 3, 10 e 30 épocas;</li>
          <li>${nome('misturar(frac)')}: devolve <code>(X, y)</code>, em que os exemplos gerais são a fração <code>frac</code> do total. Com <code>k = int(400 * frac / (1 - frac))</code>, ponha as k primeiras linhas de <code>XG</code> e <code>YG</code> depois das de <code>XT</code> e <code>YT</code>. Reordene linhas e rótulos pelos índices de <code>_rng('mistura', frac).permutation(400 + k)</code>;</li>
          <li>${nome('replay')}: um dicionário frac → tupla (acerto geral, acerto na tarefa), depois de 30 épocas na mistura, para frac = 0,1, 0,2 e 0,5.</li>
        </ul>
      `,
      ...continuar(
        'base_geral = acuracia(W_BASE, B_BASE, XGV, YGV)',
        py`
        def medir_ft(X, y, epocas):
            W, b = treinar(W_BASE, B_BASE, X, y, epocas)
            return acuracia(W, b, XGV, YGV), acuracia(W, b, XTV, YTV)

        def misturar(frac):
            k = int(len(XT) * frac / (1 - frac))
            ordem = _rng('mistura', frac).permutation(len(XT) + k)
            return np.vstack([XT, XG[:k]])[ordem], np.concatenate([YT, YG[:k]])[ordem]

        por_epoca = {epocas: medir_ft(XT, YT, epocas) for epocas in [1, 3, 10, 30]}
        replay = {frac: medir_ft(*misturar(frac), 30) for frac in [0.1, 0.2, 0.5]}
        print(f'base: geral {base_geral:.3f}')
        for epocas, (no_geral, na_tarefa) in por_epoca.items():
            print(f'épocas = {epocas}: geral {no_geral:.3f}, tarefa {na_tarefa:.3f}')
        for frac, (no_geral, na_tarefa) in replay.items():
            print(f'replay de {frac:.0%}: geral {no_geral:.3f}, tarefa {na_tarefa:.3f}')
      `,
      ),
      dica: 'np.vstack empilha as linhas, e np.concatenate, os rótulos. Sorteie a permutação uma vez só e aplique-a aos dois.',
      verificacao: py`
        ${REF}
        _confere = lambda par, esperado: _perto(100 * par[0], esperado[0], 0.6) and _perto(100 * par[1], esperado[1], 1.5)
        _base = acuracia(W_BASE, B_BASE, XGV, YGV)
        _checar('a mistura tem a fração pedida', lambda: _perto(1 - 400 / len(misturar(0.2)[0]), 0.2, 0.01))
        _checar('30 épocas só na tarefa derrubam o geral em mais de 15 pontos', lambda: _base - por_epoca[30][0] > 0.15)
        _checar('com 50% de replay, o geral fica a menos de 2 pontos da base', lambda: _base - replay[0.5][0] < 0.02)
        _checar('e a tarefa não perde nada com o replay', lambda: replay[0.5][1] >= por_epoca[30][1] - 0.01)
        _checar('por_epoca confere', lambda: all(_confere(por_epoca[e], par) for e, par in ${emPython(medidas.porEpoca)}.items()))
        _checar('replay confere', lambda: all(_confere(replay[p / 100], par) for p, par in ${emPython(medidas.replay)}.items()))
      `,
    },
    {
      titulo: 'O DPO, o beta e o viés de tamanho',
      enunciado: html`
        <p>Cada prompt tem 8 respostas candidatas, descritas por dois números: φ = (qualidade, tamanho em centenas de tokens). A política, que é o modelo em treino, dá a cada uma a probabilidade π ∝ π<sub>ref</sub> × exp(w · φ). Com w = (0, 0), ela é a referência. Para um par de escolhida (y<sub>w</sub>) e rejeitada (y<sub>l</sub>), o DPO minimiza</p>
        <p>−log σ(β × [(log π(y<sub>w</sub>) − log π<sub>ref</sub>(y<sub>w</sub>)) − (log π(y<sub>l</sub>) − log π<sub>ref</sub>(y<sub>l</sub>))]),</p>
        <p>em que σ(z) = 1 ÷ (1 + e<sup>−z</sup>) é a sigmoide. Nesta política, o colchete vale w · (φ<sub>w</sub> − φ<sub>l</sub>). A perda vira então uma regressão logística em u = β × w.</p>
        <p><code>pares</code> é uma lista de tuplas (φ da escolhida, φ da rejeitada). Escreva ${nome('treinar_dpo(pares, beta, alfa=0.0, passos=1500, lr=2.0)')}:</p>
        <ol>
          <li>monte Δ, um array com uma linha por par: a escolhida menos a rejeitada. Comece com u = (0, 0);</li>
          <li>a cada passo, calcule a margem de cada par, m = Δ · u + alfa × (segunda coluna de Δ), e some a u o produto de lr pela média, sobre os pares, de Δ × σ(−m);</li>
          <li>devolva o array w = u ÷ beta.</li>
        </ol>
        <p>O termo com <code>alfa</code> é o do R-DPO: ele explica a preferência pelo tamanho, e a política não precisa aprendê-la. <code>medir(w)</code> devolve um dicionário com a <code>'qualidade'</code>, o <code>'tamanho'</code> e a <code>'kl'</code> (quanto a política se afastou da referência). Guarde esse dicionário em:</p>
        <ul>
          <li>${nome('referencia')}: para w = (0, 0);</li>
          <li>${nome('por_beta')}: um dicionário β → resultado, para β = 0,1, 0,5 e 2,0;</li>
          <li>${nome('rdpo')}: para β = 0,5 e <code>alfa=1.0</code>.</li>
        </ul>
      `,
      ...continuar(
        'pares = pares_de_preferencia()',
        py`
        def treinar_dpo(pares, beta, alfa=0.0, passos=1500, lr=2.0):
            delta = np.array([escolhida - rejeitada for escolhida, rejeitada in pares])
            do_tamanho = alfa * delta[:, 1]
            u = np.zeros(2)
            for _ in range(passos):
                m = delta @ u + do_tamanho
                u += lr * (1 / (1 + np.exp(m))) @ delta / len(delta)
            return u / beta

        referencia = medir(np.zeros(2))
        por_beta = {beta: medir(treinar_dpo(pares, beta)) for beta in [0.1, 0.5, 2.0]}
        rdpo = medir(treinar_dpo(pares, 0.5, alfa=1.0))
        politicas = {'referência': referencia, **{f'DPO, beta {beta}': m for beta, m in por_beta.items()}, 'R-DPO': rdpo}
        for rotulo, medida in politicas.items():
            print(rotulo, {k: round(v, 3) for k, v in medida.items()})
      `,
      ),
      dica: 'delta @ u dá a margem de todos os pares de uma vez, e delta[:, 1] é a diferença de tamanho. σ(−m) = 1 / (1 + np.exp(m)).',
      verificacao: py`
        ${REF}
        _checar('beta menor afasta mais da referência (KL maior)',
                lambda: por_beta[0.1]['kl'] > por_beta[0.5]['kl'] > por_beta[2.0]['kl'] > 0)
        _checar('o DPO melhora a qualidade', lambda: por_beta[0.5]['qualidade'] > referencia['qualidade'] + 0.1)
        _checar('mas as respostas ficam mais de 40% mais longas', lambda: por_beta[0.5]['tamanho'] > 1.4 * referencia['tamanho'])
        _checar('o R-DPO mantém o tamanho a menos de 10% da referência',
                lambda: abs(rdpo['tamanho'] / referencia['tamanho'] - 1) < 0.10)
        _checar('e ganha mais qualidade que o DPO com viés', lambda: rdpo['qualidade'] > por_beta[0.5]['qualidade'])
        _checar('referencia, por_beta e rdpo conferem', lambda: all(
            _perto(m['qualidade'], q, 0.005) and _perto(m['tamanho'], t, 3) and _perto(m['kl'], kl, 0.03) for m, (q, t, kl) in zip(
                [referencia, por_beta[2.0], por_beta[0.5], por_beta[0.1], rdpo], ${emPython(Object.values(medidas.politicas))})))
      `,
    },
    {
      titulo: 'O portão antes de publicar',
      enunciado: html`
        <p>Três adaptadores disputam a vaga. <code>GOLDEN[nome]</code> tem dois conjuntos, <code>'tarefa'</code> (400 perguntas) e <code>'geral'</code> (600). Cada um é um par <code>(antes, depois)</code> de arrays de acertos (1) e erros (0), nas mesmas perguntas.</p>
        <p>Escreva ${nome('intervalo(antes, depois, B=2000)')}, o intervalo de 95% da diferença média, depois − antes, por bootstrap pareado. Com n perguntas, <code>_rng('boot', n).randint(0, n, size=(B, n))</code> dá B linhas de índices. Tire a média da diferença em cada linha e devolva a tupla com os percentis 2,5 e 97,5 dessas médias, como frações (0,03 são 3 pontos).</p>
        <p>Escreva ${nome('decidir(nome)')}. Ela calcula os intervalos de <code>GOLDEN[nome]</code> a cada chamada, porque a correção a experimenta também com outros adaptadores. Testa nesta ordem e devolve:</p>
        <ol>
          <li><code>'barrar: esquecimento'</code>, se o limite inferior do conjunto geral fica abaixo de −0,03;</li>
          <li><code>'barrar: ganho incerto'</code>, se o limite inferior da tarefa não passa de 0;</li>
          <li><code>'publicar'</code>, nos outros casos.</li>
        </ol>
        <p>Crie ${nome('decisoes')}, um dicionário com a decisão de cada adaptador.</p>
      `,
      ...continuar(
        py`
        for nome, conjuntos in GOLDEN.items():
            print(nome, {c: f'{antes.mean():.1%} -> {depois.mean():.1%}' for c, (antes, depois) in conjuntos.items()})
      `,
        py`
        def intervalo(antes, depois, B=2000):
            n = len(antes)
            indices = _rng('boot', n).randint(0, n, size=(B, n))
            medias = (depois - antes)[indices].mean(axis=1)
            return tuple(np.percentile(medias, [2.5, 97.5]).tolist())

        def decidir(nome):
            if intervalo(*GOLDEN[nome]['geral'])[0] < -0.03:
                return 'barrar: esquecimento'
            if intervalo(*GOLDEN[nome]['tarefa'])[0] <= 0:
                return 'barrar: ganho incerto'
            return 'publicar'

        decisoes = {nome: decidir(nome) for nome in GOLDEN}
        for nome, conjuntos in GOLDEN.items():
            print(nome, {c: [round(v, 3) for v in intervalo(*par)] for c, par in conjuntos.items()}, decisoes[nome])
      `,
      ),
      dica: 'Sorteie todos os índices de uma vez. (depois - antes)[indices] é uma matriz B × n, e as B diferenças médias são as médias das linhas dela.',
      verificacao: py`
        ${REF}
        _antes, _depois = GOLDEN['v1']['tarefa']

        def _contem():
            baixo, alto = intervalo(_antes, _depois)
            return baixo < (_depois - _antes).mean() < alto

        def _decisao(na_tarefa, no_geral):
            """A decisão sobre um adaptador que, em cada conjunto, ganha e perde tantas perguntas."""
            par = lambda n, ganha, perde: tuple(np.repeat([[0, 1, 1], [1, 0, 1]], [ganha, perde, n - ganha - perde], axis=1))
            GOLDEN['outro'] = {'tarefa': par(400, *na_tarefa), 'geral': par(600, *no_geral)}
            try:
                return decidir('outro')
            finally:
                del GOLDEN['outro']

        _checar('o intervalo contém a diferença observada', _contem)
        _checar('v2 ganha mais na tarefa, mas esquece', lambda: decisoes['v2'] == 'barrar: esquecimento')
        _checar('v3 não mostra ganho seguro', lambda: decisoes['v3'] == 'barrar: ganho incerto')
        _checar('v1 é publicado', lambda: decisoes['v1'] == 'publicar')
        _checar('intervalo confere', lambda: all(
            _perto(100 * ponta, esperada, 0.35) for c, pontas in ${emPython({ tarefa: medidas.portao.v1.tarefa.slice(2), geral: medidas.portao.v1.geral.slice(2) })}.items()
            for ponta, esperada in zip(intervalo(*GOLDEN['v1'][c]), pontas)))
        _checar('decidir confere: barra uma queda de 2 pontos no geral se o intervalo dela passa de 3',
                lambda: _decisao((80, 10), (24, 36)) == 'barrar: esquecimento')
        _checar('decidir confere: testa o esquecimento antes do ganho',
                lambda: _decisao((10, 10), (0, 60)) == 'barrar: esquecimento')
        _checar('decidir confere: não publica um adaptador que não muda nada',
                lambda: _decisao((0, 0), (0, 0)) == 'barrar: ganho incerto')
      `,
    },
  ],
});
