/*
 * Assembles an eight-stage guided Python exercise on reproducible model training, where the stages
 * carry the statement, the model solution, a hint and the checks as text. The measured numbers and
 * the experiment log are plain TypeScript data interpolated into that text: the log becomes Python
 * literals in the shared setup, and the measurements become expected values in the checks of the
 * first five stages. Changing the data generator, the seeds or the forest settings therefore means
 * measuring again and updating those numbers. Later stages read Python variables created by
 * earlier ones, so the order of the stages is part of the contract.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o projeto mede e o artigo cita. As checagens "confere" comparam com estes valores. */
export const medidas = {
  noTeste: 900,
  /** Os acertos no teste das sementes 0 a 19, sem a coluna `consultas` e com ela. */
  acertos: {
    sem: [697, 700, 693, 698, 690, 695, 710, 708, 688, 687, 701, 693, 706, 705, 716, 693, 711, 682, 701, 681],
    com: [704, 712, 711, 719, 709, 706, 708, 708, 688, 694, 721, 690, 688, 710, 715, 717, 715, 708, 725, 687],
  },
  desvios: { acuracias: 0.0105, ganhos: 0.0128 },
  intervalos: { pareado: [0.004, 0.016], naoPareado: [0.003, 0.017] },
  split: { migraramAleatorio: 0.805, migraramHash: 0, fracaoNoTeste: 0.207 },
  hashes: { base: 'ea263f8757f0', inversaBruta: 'b0d523b5a220', umaCelula: 'b292cd731f24' },
  unidade: { certa: 0.812, errada: 0.538 },
};

/** O log de experimentos da equipe. Os valores são inventados: nenhum destes modelos foi treinado. */
export const EXPERIMENTOS = [
  { run: 'r01', dados: 'a1f3', commit: '9c2e', arvores: 50, profundidade: 6, auc: 0.861 },
  { run: 'r02', dados: 'a1f3', commit: '9c2e', arvores: 100, profundidade: 6, auc: 0.864 },
  { run: 'r03', dados: 'a1f3', commit: '4b7d', arvores: 100, profundidade: 8, auc: 0.868 },
  { run: 'r04', dados: '77c0', commit: '4b7d', arvores: 100, profundidade: 8, auc: 0.902 },
  { run: 'r05', dados: 'a1f3', commit: null, arvores: 200, profundidade: 8, auc: 0.871 },
  { run: 'r06', dados: 'a1f3', commit: '4b7d', arvores: 200, profundidade: 10, auc: 0.866 },
];

/**
 * Renders the log as the body of a Python list, one dict per row, each closed by a comma so the
 * rows can be joined by newlines alone. The two tree settings move under 'params' with their
 * scikit-learn names, and a null or empty commit becomes None. Row r05 gives {'run': 'r05',
 * 'dados': 'a1f3', 'commit': None, 'params': {'n_estimators': 200, 'max_depth': 8}, 'auc': 0.871}.
 * Strings go between single quotes with no escaping, so run names, data hashes and commits must
 * contain no quote or backslash.
 */
const experimentosEmPython = EXPERIMENTOS.map(
  ({ run, dados, commit, arvores, profundidade, auc }) =>
    `{'run': '${run}', 'dados': '${dados}', 'commit': ${commit ? `'${commit}'` : 'None'}, ` +
    `'params': {'n_estimators': ${arvores}, 'max_depth': ${profundidade}}, 'auc': ${auc}},`,
).join('\n');

/**
 * Python prelude for the stages. clientes draws 3,600 rows whatever n is, and the order of the
 * draws matters: a new draw in the middle shifts every later column. Labels use the income in
 * reais, before the unit division, so both versions share ids and labels, and 'v2' ignores n.
 * Rounding follows the division: 4321.37 becomes 4.32, which times 1,000 gives 4320. tolist()
 * turns numpy scalars into plain Python values, whose repr goes into the data hash. COLUNAS must
 * keep renda first and consultas last, because stages take COLUNAS[:5] and scale column 0.
 */
const SETUP = py`
  import hashlib
  import io
  import math
  import zlib

  import numpy as np
  from sklearn.ensemble import RandomForestClassifier
  from sklearn.model_selection import train_test_split

  ${RNG}

  COLUNAS = ['renda', 'idade', 'dividas', 'atrasos', 'meses_cliente', 'consultas']

  def clientes(n=3000, versao='v1'):
      """Os n primeiros clientes. Na 'v2' vêm os 3.600, com a renda em milhares de reais."""
      r = _rng('base')
      total = 3600  # sempre o mesmo sorteio, para a v2 começar pelos clientes da v1
      renda = r.lognormal(np.log(4000), 0.6, total)
      idade = r.uniform(18, 75, total)
      dividas = r.beta(2, 5, total) * renda * 3
      atrasos = r.poisson(0.8, total)
      meses = r.exponential(36, total)
      consultas = r.poisson(1.5, total)
      z = (-5.6 + 5.0 * dividas / renda - 0.05 * (idade - 40) + 1.4 * atrasos - 0.04 * meses
           + 1.8 * (renda < 2000) + 0.8 * consultas)
      y = r.rand(total) < 1 / (1 + np.exp(-z))
      ids = r.permutation(10**6)[:total] + 10**6

      unidade = 1000 if versao == 'v2' else 1
      colunas = {
          'id': ids, 'renda': (renda / unidade).round(2), 'idade': idade.astype(int),
          'dividas': dividas.round(2), 'atrasos': atrasos, 'meses_cliente': meses.round(1),
          'consultas': consultas, 'y': y.astype(int),
      }
      linhas = [dict(zip(colunas, valores)) for valores in zip(*(c.tolist() for c in colunas.values()))]
      return linhas[:n] if versao == 'v1' else linhas

  def matriz(linhas, colunas):
      """O par (X, y) das linhas, com as colunas na ordem pedida."""
      X = np.array([[linha[c] for c in colunas] for linha in linhas], dtype=float)
      return X, np.array([linha['y'] for linha in linhas])

  EXPERIMENTOS = [
      ${experimentosEmPython}
  ]
  DADOS_ATUAIS = 'a1f3'

  REQ_TREINO = 'numpy==1.26.4\npandas==2.2.3\nscikit-learn==1.4.2\nscipy==1.13.1\njoblib==1.4.2\n'
  REQ_SERVICO = 'numpy==1.26.4\npandas\nscikit-learn==1.5.0\njoblib==1.4.2\nfastapi==0.115.0\n'

  # Para as checagens: os nomes de cima são do estudante, que pode dar outro uso a eles.
  _EXPERIMENTOS, _REQ_TREINO = EXPERIMENTOS, REQ_TREINO
`;

/** Cada semente pode ficar a três clientes do medido: outra versão da biblioteca desempata uma árvore de outro jeito. */
const acertam = (variavel: string, acertos: readonly number[]) =>
  `np.allclose(np.asarray(${variavel}) * ${medidas.noTeste}, [${acertos.join(', ')}], rtol=0, atol=3.5)`;

/**
 * Highlights a name the student has to create. The argument may be a whole signature, such as
 * no_teste(id_cliente, frac=0.2), and is inserted unchanged, so it should match the spelling that
 * the checks use.
 */
const nome = (variavel: string) => `<strong><code>${variavel}</code></strong>`;

/**
 * Shown from the second stage on. The count of 40 comes from 20 seeds on five columns plus 20
 * seeds on six; the fifth stage adds one forest and the seventh adds four, hence "ou mais".
 * Changing the number of seeds means changing this text too.
 */
const DEMORA = html`
  <p class="texto-sec">
    O código treina 40 florestas ou mais, contando as das etapas anteriores. Um celular pode ser lento demais: se o tempo
    esgotar, continue num computador.
  </p>
`;

/**
 * Stage order matters: BASE and acuracias come from the first stage, NOVA from the third, and Xb,
 * yb, Xc and yn from the fifth, to be reused in the seventh. The paired gains add up to 180
 * correct answers over 20 seeds, so the mean is 9 / 900 = 0.01; 14 seeds win, and the two ties do
 * not count. The hash check takes Object.values(medidas.hashes), so the keys there must keep the
 * order base, inversaBruta, umaCelula. In the comparar check, atrasos rises from 8 to 10, exactly
 * 25%, and the strict > leaves it out.
 */
export default montarProjeto({
  prefixo: 'prep',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Quanto o número muda só com a semente',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma financeira tem um modelo que prevê quem vai deixar de pagar, e ninguém consegue
          refazê-lo. Você vai torná-lo reprodutível: medir quanto a acurácia muda por sorte, comparar duas versões com justiça,
          criar um split que sobrevive a dados novos, identificar os dados por um hash, ler o log de experimentos e decidir o
          que pode entrar no registro de modelos. Os clientes e os experimentos são simulados.
        </p>
        <p>
          <strong>Esta etapa:</strong> <code>BASE</code> é uma lista de 3.000 clientes, cada um num dicionário.
          <code>X</code> traz cinco features deles, e <code>y</code> vale 1 para quem deixou de pagar. Já estão importados
          <code>np</code>, <code>train_test_split</code> e <code>RandomForestClassifier</code>. Crie:
        </p>
        <ul>
          <li>
            ${nome('rodar(X, y, semente)')}: separa os dados com <code>test_size=0.3</code>, <code>stratify=y</code> e
            <code>random_state=semente</code>; ajusta no treino uma floresta com <code>n_estimators=30</code>,
            <code>max_depth=6</code> e o mesmo <code>random_state</code>; devolve a acurácia no teste, um <code>float</code> de
            0 a 1;
          </li>
          <li>${nome('acuracias')}: um array do numpy com o resultado das sementes de 0 a 19, em ordem;</li>
          <li>${nome('faixa')}: a maior acurácia menos a menor.</li>
        </ul>
        <p>Os dados e o código são os mesmos nas 20 vezes. Antes de rodar, arrisque: quantos pontos separam a melhor da pior?</p>
      `,
      ...continuar(
        py`
          BASE = clientes()
          X, y = matriz(BASE, COLUNAS[:5])
        `,
        py`
          def rodar(X, y, semente):
              X_treino, X_teste, y_treino, y_teste = train_test_split(
                  X, y, test_size=0.3, random_state=semente, stratify=y)
              floresta = RandomForestClassifier(n_estimators=30, max_depth=6, random_state=semente, n_jobs=1)
              return float(floresta.fit(X_treino, y_treino).score(X_teste, y_teste))

          acuracias = np.array([rodar(X, y, semente) for semente in range(20)])
          faixa = float(acuracias.max() - acuracias.min())
          print(acuracias.round(3))
          print(f'média {acuracias.mean():.4f} | desvio padrão {acuracias.std():.4f} | faixa {faixa:.4f}')
        `,
      ),
      dica: 'Há dois sorteios, o do split e o da floresta: passe a semente aos dois. floresta.score(X_teste, y_teste) dá a acurácia.',
      verificacao: py`
        ${REF}
        _checar('a mesma semente dá o mesmo número', lambda: _perto(rodar(X, y, 3), acuracias[3]))
        _checar('só a semente já muda a acurácia em mais de 2 pontos', lambda: faixa > 0.02)
        _checar('acuracias confere: as 20 medidas no teste, com a semente no split e na floresta',
                lambda: ${acertam('acuracias', medidas.acertos.sem)})
        _checar('faixa confere', lambda: _perto(faixa, np.ptp(acuracias), 1e-3))
      `,
    },
    {
      titulo: 'A melhora, medida de forma pareada',
      enunciado: html`
        <p>
          Uma colega propôs uma coluna nova, <code>consultas</code>: quantas vezes o CPF do cliente foi consultado no mês. Ela
          mostrou um ganho com a semente 0. É a coluna ou é a semente? <code>X2</code> e <code>y2</code> trazem as seis
          colunas. A mesma semente dá o mesmo split nas duas versões, então compare cada semente com ela mesma. Crie, sempre em
          frações e sem arredondar:
        </p>
        <ul>
          <li>${nome('com_nova')}: o array de <code>rodar</code> com as seis colunas, para as sementes de 0 a 19;</li>
          <li>${nome('ganhos')}: o array <code>com_nova - acuracias</code>, e ${nome('ganho_medio')}, a média dele;</li>
          <li>
            ${nome('ic95')}: a tupla (ganho_medio − m, ganho_medio + m), com m = 2,093 × s ÷ √20. O s é o desvio padrão
            amostral dos ganhos (<code>ddof=1</code>), e 2,093 é o t de Student com 19 graus de liberdade;
          </li>
          <li>${nome('sementes_que_ganham')}: quantos ganhos são maiores que zero;</li>
          <li>
            ${nome('ic_nao_pareado')}: a tupla (ganho_medio − d, ganho_medio + d), como se as duas listas fossem
            independentes: d = 1,96 × √(var(com_nova) ÷ 20 + var(acuracias) ÷ 20), também com <code>ddof=1</code>.
          </li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          X2, y2 = matriz(BASE, COLUNAS)
        `,
        py`
          com_nova = np.array([rodar(X2, y2, semente) for semente in range(20)])
          ganhos = com_nova - acuracias
          ganho_medio = float(ganhos.mean())
          sementes_que_ganham = int((ganhos > 0).sum())

          m = 2.093 * ganhos.std(ddof=1) / math.sqrt(20)
          ic95 = (ganho_medio - m, ganho_medio + m)
          d = 1.96 * math.sqrt(com_nova.var(ddof=1) / 20 + acuracias.var(ddof=1) / 20)
          ic_nao_pareado = (ganho_medio - d, ganho_medio + d)

          print(f'ganho médio {ganho_medio:.4f}; {sementes_que_ganham} das 20 sementes ganham')
          print('pareado:', np.round(ic95, 4), '| não pareado:', np.round(ic_nao_pareado, 4))
        `,
      ),
      dica: 'O intervalo pareado usa o desvio de uma lista só, a dos ganhos: ganhos.std(ddof=1). Sem o ddof=1, o numpy divide por n, e não por n − 1.',
      verificacao: py`
        ${REF}
        def _em_volta(intervalo, margem):
            return np.allclose(intervalo, np.mean(ganhos) + np.array([-margem, margem]), rtol=0, atol=6e-5)

        _checar('o ganho é positivo e o intervalo pareado não toca o zero', lambda: ganho_medio > 0 and ic95[0] > 0)
        _checar('o intervalo não pareado é mais largo',
                lambda: ic_nao_pareado[1] - ic_nao_pareado[0] > ic95[1] - ic95[0])
        _checar('e uma semente sozinha chega a mostrar perda', lambda: min(ganhos) < 0)
        _checar('e nem toda semente mostra o ganho', lambda: sementes_que_ganham < 20)
        _checar('com_nova confere: as mesmas 20 sementes, com as seis colunas',
                lambda: ${acertam('com_nova', medidas.acertos.com)})
        _checar('ganhos e ganho_medio conferem',
                lambda: np.allclose(ganhos, np.subtract(com_nova, acuracias)) and _perto(ganho_medio, np.mean(ganhos), 1e-4))
        _checar('sementes_que_ganham confere: um empate não conta',
                lambda: sementes_que_ganham == sum(g > 0 for g in ganhos))
        _checar('ic95 confere: t de 2,093 e desvio amostral dos ganhos',
                lambda: _em_volta(ic95, 2.093 * np.std(ganhos, ddof=1) / 20 ** 0.5))
        _checar('ic_nao_pareado confere',
                lambda: _em_volta(ic_nao_pareado, 1.96 * ((np.var(com_nova, ddof=1) + np.var(acuracias, ddof=1)) / 20) ** 0.5))
      `,
    },
    {
      titulo: 'Um split que sobrevive a dados novos',
      enunciado: html`
        <p>
          Chegaram 600 clientes, e <code>NOVA</code> tem 3.600. Se o split for sorteado de novo, clientes do teste antigo vão
          para o treino. O modelo novo passa a conhecer as respostas desse teste, e a comparação com o antigo deixa de ser
          justa. A saída é deixar o <code>id</code> do cliente decidir o lado dele.
        </p>
        <p>
          Escreva ${nome('no_teste(id_cliente, frac=0.2)')}. Calcule o MD5 do id escrito como texto
          (<code>hashlib</code> já está importado), leia o resultado como um inteiro hexadecimal e tome o resto da divisão por
          100. A função devolve verdadeiro se esse resto é menor que <code>frac * 100</code>. Se criar uma função auxiliar, não
          a chame de <code>hash</code>: o Python já tem uma com esse nome. Use <code>resto_do_id</code>, por exemplo.
        </p>
        <p>Depois monte o conjunto dos ids de teste, antigo e novo, de dois jeitos:</p>
        <ul>
          <li>pelo hash: os ids de <code>BASE</code>, e os de <code>NOVA</code>, em que <code>no_teste</code> é verdadeiro;</li>
          <li>
            por sorteio: os ids de <code>BASE</code> nas posições <code>_rng('split', 3000).permutation(3000)[:600]</code>, e
            os de <code>NOVA</code> nas posições <code>_rng('split', 3600).permutation(3600)[:720]</code>. A função
            <code>_rng</code> já existe e devolve um gerador com semente.
          </li>
        </ul>
        <p>Crie, como frações de 0 a 1 e sem arredondar:</p>
        <ul>
          <li>
            ${nome('migraram_hash')} e ${nome('migraram_aleatorio')}: em cada jeito, a fração do teste antigo que não está no
            teste novo;
          </li>
          <li>${nome('frac_teste_hash')}: a fração de <code>NOVA</code> que o hash põe no teste.</li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          NOVA = clientes(versao='v2')
        `,
        py`
          def no_teste(id_cliente, frac=0.2):
              return int(hashlib.md5(str(id_cliente).encode()).hexdigest(), 16) % 100 < frac * 100

          def teste_por_hash(linhas):
              return {linha['id'] for linha in linhas if no_teste(linha['id'])}

          def teste_sorteado(linhas, tamanho):
              posicoes = _rng('split', len(linhas)).permutation(len(linhas))[:tamanho]
              return {linhas[i]['id'] for i in posicoes}

          def migraram(antigo, novo):
              return len(antigo - novo) / len(antigo)

          migraram_hash = migraram(teste_por_hash(BASE), teste_por_hash(NOVA))
          migraram_aleatorio = migraram(teste_sorteado(BASE, 600), teste_sorteado(NOVA, 720))
          frac_teste_hash = len(teste_por_hash(NOVA)) / len(NOVA)
          print(f'migraram: {migraram_hash:.3f} pelo hash, {migraram_aleatorio:.3f} por sorteio')
          print(f'fração no teste, pelo hash: {frac_teste_hash:.3f}')
        `,
      ),
      dica: 'hashlib.md5(str(id_cliente).encode()).hexdigest() é um texto hexadecimal, e int(texto, 16) o lê como número. Com dois sets, antigo - novo são os ids que saíram do teste.',
      verificacao: py`
        ${REF}
        import hashlib as _hashlib
        _restos = {_i: int(_hashlib.md5(b'%d' % _i).hexdigest(), 16) % 100 for _i in range(1000000, 1000500)}
        _checar('o mesmo id cai sempre do mesmo lado', lambda: no_teste(1234567) == no_teste(1234567))
        _checar('pelo hash, ninguém do teste antigo vai para o treino', lambda: migraram_hash == 0)
        _checar('no aleatório refeito, mais de 70% migram', lambda: migraram_aleatorio > 0.7)
        _checar('o hash separa perto de 20%', lambda: abs(frac_teste_hash - 0.2) < 0.03)
        _checar('no_teste confere: o resto do MD5 por 100, com frac de 0,2 e de 0,5',
                lambda: all(bool(no_teste(i)) == (r < 20) and bool(no_teste(i, 0.5)) == (r < 50) for i, r in _restos.items()))
        _checar('migraram_aleatorio e frac_teste_hash conferem',
                lambda: _perto(migraram_aleatorio, ${medidas.split.migraramAleatorio}, 0.006)
                and _perto(frac_teste_hash, ${medidas.split.fracaoNoTeste}, 0.002))
      `,
    },
    {
      titulo: 'Um hash que identifica os dados',
      enunciado: html`
        <p>
          O nome do arquivo não diz o que há nele. Um hash do conteúdo diz se dois treinos usaram os mesmos dados, desde que a
          tabela seja sempre escrita do mesmo jeito, a forma <em>canônica</em>. Escreva
          ${nome('hash_dados(linhas, canonico=True)')}, sem alterar a lista recebida. Se criar uma função auxiliar, chame-a de
          <code>sha12</code>, por exemplo, e não de <code>hash</code>, que já é uma função do Python.
        </p>
        <ol>
          <li>as colunas são as chaves da primeira linha, em ordem alfabética;</li>
          <li>se <code>canonico</code> é verdadeiro, as linhas vão em ordem crescente de <code>id</code>; senão, como vieram;</li>
          <li>
            o texto começa pelo cabeçalho, com os nomes das colunas. Depois vem uma linha por cliente, com o
            <code>repr</code> de cada valor, na ordem das colunas. Nomes e valores se separam por vírgula, sem espaço, e as
            linhas por <code>\\n</code>, sem quebra depois da última;
          </li>
          <li>o resultado são os 12 primeiros caracteres do SHA-256 desse texto (em UTF-8), em hexadecimal.</li>
        </ol>
        <p>Crie quatro hashes:</p>
        <ul>
          <li>${nome('h_base')}: o de <code>BASE</code>;</li>
          <li>
            ${nome('h_embaralhada')} e ${nome('h_embaralhada_bruta')}: os de <code>BASE</code> de trás para a frente, o
            primeiro canônico e o segundo com <code>canonico=False</code>;
          </li>
          <li>
            ${nome('h_uma_celula')}: o canônico de uma cópia de <code>BASE</code> em que a <code>renda</code> da posição 1500
            subiu 0,01 e foi arredondada a 2 casas. Copie cada dicionário, para não mexer no original.
          </li>
        </ul>
        ${DEMORA}
      `,
      esqueleto: '',
      codigo: py`
        def hash_dados(linhas, canonico=True):
            colunas = sorted(linhas[0])
            if canonico:
                linhas = sorted(linhas, key=lambda linha: linha['id'])
            corpo = [','.join(repr(linha[c]) for c in colunas) for linha in linhas]
            texto = '\n'.join([','.join(colunas)] + corpo)
            return hashlib.sha256(texto.encode()).hexdigest()[:12]

        alterada = [dict(linha) for linha in BASE]
        alterada[1500]['renda'] = round(alterada[1500]['renda'] + 0.01, 2)

        h_base = hash_dados(BASE)
        h_embaralhada = hash_dados(BASE[::-1])
        h_embaralhada_bruta = hash_dados(BASE[::-1], canonico=False)
        h_uma_celula = hash_dados(alterada)
        print('base:                 ', h_base)
        print('outra ordem, canônico:', h_embaralhada)
        print('outra ordem, bruto:   ', h_embaralhada_bruta)
        print('um centavo a mais:    ', h_uma_celula)
      `,
      dica: String.raw`Para [{'id': 2, 'b': 0.5}, {'id': 1, 'b': 3.0}], o texto canônico é 'b,id\n3.0,1\n0.5,2'. sorted devolve uma lista nova, e [dict(linha) for linha in BASE] copia cada cliente.`,
      verificacao: py`
        ${REF}
        _duas = [{'id': 2, 'b': 0.5}, {'b': 3.0, 'id': 1}]
        import hashlib as _hashlib
        _sha_esperado = lambda texto: _hashlib.sha256(texto.encode()).hexdigest()[:12]
        _checar('12 caracteres hexadecimais', lambda: len(h_base) == 12 and set(h_base) <= set('0123456789abcdef'))
        _checar('a ordem não muda o hash canônico', lambda: h_embaralhada == h_base)
        _checar('mas muda o hash bruto', lambda: h_embaralhada_bruta != h_base)
        _checar('um centavo numa célula muda o hash', lambda: h_uma_celula != h_base)
        _checar('hash_dados confere numa tabela de duas linhas, nos dois modos, sem reordenar a lista recebida',
                lambda: hash_dados(_duas) == _sha_esperado('b,id\n3.0,1\n0.5,2')
                and hash_dados(_duas, canonico=False) == _sha_esperado('b,id\n0.5,2\n3.0,1'))
        _checar('h_base, h_embaralhada_bruta e h_uma_celula conferem',
                lambda: [h_base, h_embaralhada_bruta, h_uma_celula] == ${JSON.stringify(Object.values(medidas.hashes))})
        _checar('BASE confere: o centavo entrou só na cópia', lambda: hash_dados(BASE) == h_base)
      `,
    },
    {
      titulo: 'Estatísticas que pegam uma unidade trocada',
      enunciado: html`
        <p>
          Em <code>NOVA</code>, o sistema de origem passou a mandar a renda em milhares de reais: 4,3 no lugar de 4.300. O hash
          mudou, mas ele muda com qualquer coisa. Para saber <em>o que</em> mudou, crie:
        </p>
        <ul>
          <li>
            ${nome('resumo(linhas)')}: um dicionário com uma entrada para cada nome de <code>COLUNAS</code>, nessa ordem. Cada
            entrada é outro dicionário, com as chaves <code>'media'</code>, <code>'p50'</code> (a mediana), <code>'min'</code>
            e <code>'max'</code>;
          </li>
          <li>
            ${nome('comparar(ref, novo, tol=0.25)')}: recebe dois resumos e devolve a lista das colunas, na ordem de
            <code>ref</code>, em que a média ou a mediana mudou mais que tol × |valor em ref|. Cada coluna aparece uma vez;
          </li>
          <li>${nome('mudaram')}: a comparação do resumo de <code>BASE</code> com o de <code>NOVA</code>.</li>
        </ul>
        <p>Agora veja o que acontece se ninguém percebe. Crie:</p>
        <ul>
          <li>
            ${nome('Xb')} e ${nome('yb')}: <code>matriz(BASE, COLUNAS)</code>; e ${nome('modelo')}, uma floresta com
            <code>n_estimators=30</code>, <code>max_depth=6</code> e <code>random_state=0</code>, ajustada neles;
          </li>
          <li>${nome('Xn')} e ${nome('yn')}: <code>matriz(NOVA[3000:], COLUNAS)</code>, os 600 clientes novos;</li>
          <li>${nome('Xc')}: uma cópia de <code>Xn</code> com a renda, a coluna 0, multiplicada por 1.000;</li>
          <li>
            ${nome('acuracia_novos')}: um dicionário com a acurácia de <code>modelo</code> em <code>Xn</code>, na chave
            <code>'unidade_errada'</code>, e em <code>Xc</code>, na chave <code>'unidade_certa'</code>.
          </li>
        </ul>
        ${DEMORA}
      `,
      esqueleto: '',
      codigo: py`
        def resumo(linhas):
            estatisticas = {}
            for coluna in COLUNAS:
                valores = np.array([linha[coluna] for linha in linhas], dtype=float)
                estatisticas[coluna] = {'media': float(valores.mean()), 'p50': float(np.median(valores)),
                                        'min': float(valores.min()), 'max': float(valores.max())}
            return estatisticas

        def comparar(ref, novo, tol=0.25):
            return [c for c in ref
                    if any(abs(novo[c][e] - ref[c][e]) > tol * abs(ref[c][e]) for e in ('media', 'p50'))]

        mudaram = comparar(resumo(BASE), resumo(NOVA))

        Xb, yb = matriz(BASE, COLUNAS)
        modelo = RandomForestClassifier(n_estimators=30, max_depth=6, random_state=0, n_jobs=1).fit(Xb, yb)
        Xn, yn = matriz(NOVA[3000:], COLUNAS)
        Xc = Xn.copy()
        Xc[:, 0] *= 1000
        acuracia_novos = {'unidade_errada': modelo.score(Xn, yn), 'unidade_certa': modelo.score(Xc, yn)}
        print('mudaram:', mudaram)
        for unidade, acuracia in acuracia_novos.items():
            print(f'{unidade}: {acuracia:.3f}')
      `,
      dica: 'Compare abs(novo - ref) > tol * abs(ref), sem dividir: uma mediana pode ser zero. E use Xn.copy(): com Xc = Xn, os dois nomes apontam para a mesma matriz.',
      verificacao: py`
        ${REF}
        def _resumo_confere():
            r = resumo([dict.fromkeys(['id', *COLUNAS, 'y'], v) for v in (9, 1, 2)])
            return list(r) == COLUNAS and all(
                np.allclose([r[c][e] for e in ('media', 'p50', 'min', 'max')], [4, 2, 1, 9]) for c in COLUNAS)

        # Todas partem de média 8 e mediana 8, menos meses_cliente, parada em -8. Só as três primeiras passam de 25%;
        # atrasos fica bem no limite.
        _depois = {'renda': (8, 4), 'idade': (11, 8), 'dividas': (1, 1), 'atrasos': (10, 6), 'meses_cliente': (-8, -8),
                   'consultas': (9, 7)}
        _ref = {c: {'media': 8.0, 'p50': 8.0, 'min': 1.0, 'max': 20.0} for c in COLUNAS}
        _ref['meses_cliente'].update(media=-8.0, p50=-8.0)
        _novo = {c: {'media': float(m), 'p50': float(p), 'min': 0.0, 'max': 90.0} for c, (m, p) in _depois.items()}

        _checar('só a renda aparece como mudada', lambda: list(mudaram) == ['renda'])
        _checar('com a unidade errada, a acurácia cai mais de 5 pontos',
                lambda: acuracia_novos['unidade_certa'] - acuracia_novos['unidade_errada'] > 0.05)
        _checar('resumo confere: média, mediana, mínimo e máximo de cada coluna', _resumo_confere)
        _checar('comparar confere: basta a média ou a mediana passar de tol, para cima ou para baixo',
                lambda: comparar(_ref, _novo) == COLUNAS[:3] and comparar(_ref, _novo, tol=0.6) == ['dividas'])
        _checar('acuracia_novos confere: as duas medidas nos 600 clientes novos',
                lambda: _perto(acuracia_novos['unidade_certa'], ${medidas.unidade.certa}, 0.01)
                and _perto(acuracia_novos['unidade_errada'], ${medidas.unidade.errada}, 0.01))
      `,
    },
    {
      titulo: 'O log de experimentos e a comparação justa',
      enunciado: html`
        <p>
          <code>EXPERIMENTOS</code> é o log da equipe: uma lista de seis treinos, ou <em>runs</em>. Cada um é um dicionário com
          <code>run</code> (o nome), <code>dados</code> (o hash do conjunto de validação), <code>commit</code>,
          <code>params</code> e <code>auc</code>. O hash da validação em uso está em <code>DADOS_ATUAIS</code>.
        </p>
        <p>O run de maior AUC foi medido em outros dados, e outro não anotou o commit. Qual é o melhor de verdade? Crie:</p>
        <ul>
          <li>
            ${nome('comparaveis(log, dados)')}: a lista dos runs (os dicionários), na ordem do log, que têm esse hash de dados
            e um commit que não é <code>None</code> nem vazio;
          </li>
          <li>${nome('melhor_ingenuo')}: o nome do run de maior AUC no log inteiro;</li>
          <li>${nome('melhor_justo')}: o nome do run de maior AUC entre os comparáveis com <code>DADOS_ATUAIS</code>;</li>
          <li>
            ${nome('descartados')}: um dicionário do nome de cada run que ficou de fora para o motivo:
            <code>'outros dados'</code>, se o hash é outro; senão, <code>'sem commit'</code>.
          </li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          for experimento in EXPERIMENTOS:
              print(experimento)
        `,
        py`
          def comparaveis(log, dados):
              return [r for r in log if r['dados'] == dados and r['commit']]

          def melhor(runs):
              return max(runs, key=lambda r: r['auc'])['run']

          melhor_ingenuo = melhor(EXPERIMENTOS)
          melhor_justo = melhor(comparaveis(EXPERIMENTOS, DADOS_ATUAIS))

          descartados = {}
          for r in EXPERIMENTOS:
              if r['dados'] != DADOS_ATUAIS:
                  descartados[r['run']] = 'outros dados'
              elif not r['commit']:
                  descartados[r['run']] = 'sem commit'
          print('ingênuo:', melhor_ingenuo, '| justo:', melhor_justo)
          print('descartados:', descartados)
        `,
      ),
      dica: "max(runs, key=lambda r: r['auc']) devolve o dicionário inteiro; o nome está na chave 'run'. Num if, None e o texto vazio contam como falsos.",
      verificacao: py`
        ${REF}
        _log = [{'run': f'x{_i}', 'dados': _d, 'commit': _c, 'params': {}, 'auc': 0.8 + _i / 100}
                for _i, (_d, _c) in enumerate([('b2', 'aa'), ('a1f3', 'aa'), ('b2', None), ('b2', ''), ('b2', 'bb')])]
        _checar('o melhor ingênuo é o r04, de outros dados', lambda: melhor_ingenuo == 'r04')
        _checar('o melhor justo é o r03', lambda: melhor_justo == 'r03')
        _checar('dois descartados, cada um com seu motivo',
                lambda: descartados == {'r04': 'outros dados', 'r05': 'sem commit'})
        _checar('comparaveis confere em outro log, com outro hash e um commit vazio',
                lambda: [r['run'] for r in comparaveis(_log, 'b2')] == ['x0', 'x4'])
      `,
    },
    {
      titulo: 'Sem random_state não se reproduz',
      enunciado: html`
        <p>
          O <code>r03</code> tem dados e commit, mas foi treinado sem <code>random_state</code>. Dá para refazê-lo? Ajuste em
          <code>Xb</code> e <code>yb</code> quatro florestas com <code>n_estimators=30</code> e <code>max_depth=8</code>:
        </p>
        <ul>
          <li>
            duas sem semente. Chame <code>np.random.rand(1)</code> antes da primeira e <code>np.random.rand(2)</code> antes da
            segunda, no papel de um código qualquer que sorteou números mais cedo;
          </li>
          <li>duas com <code>random_state=42</code>.</li>
        </ul>
        <p>Crie:</p>
        <ul>
          <li>${nome('modelos_com')}: a lista das duas florestas com semente;</li>
          <li>
            ${nome('sem_semente')} e ${nome('com_semente')}: as listas com as duas acurácias de cada par, medidas em
            <code>Xc</code> e <code>yn</code>;
          </li>
          <li>
            ${nome('discordam')}: a fração dos clientes de <code>Xc</code> em que as duas florestas sem semente preveem classes
            diferentes.
          </li>
        </ul>
        <p>Rode mais de uma vez e veja quais números mudam. Repare que acurácias parecidas não querem dizer decisões iguais.</p>
        ${DEMORA}
      `,
      esqueleto: '',
      codigo: py`
        def treinar(semente=None):
            return RandomForestClassifier(n_estimators=30, max_depth=8, random_state=semente, n_jobs=1).fit(Xb, yb)

        modelos_sem = []
        for k in (1, 2):
            np.random.rand(k)  # outro trecho do programa mexeu no gerador global
            modelos_sem.append(treinar())
        modelos_com = [treinar(42), treinar(42)]

        sem_semente = [floresta.score(Xc, yn) for floresta in modelos_sem]
        com_semente = [floresta.score(Xc, yn) for floresta in modelos_com]
        discordam = float((modelos_sem[0].predict(Xc) != modelos_sem[1].predict(Xc)).mean())
        print('sem semente:', np.round(sem_semente, 3), '| com semente:', np.round(com_semente, 3))
        print(f'as duas sem semente discordam em {discordam:.3f} dos clientes')
      `,
      dica: 'Sem random_state, a floresta usa o gerador global do numpy, e tudo o que rodou antes muda o resultado. Para discordam, compare as previsões cliente a cliente, com !=, e tire a média.',
      verificacao: py`
        ${REF}
        _checar('com semente, os dois treinos são idênticos',
                lambda: com_semente[0] == com_semente[1]
                and np.array_equal(modelos_com[0].predict(Xc), modelos_com[1].predict(Xc)))
        _checar('sem semente, os dois discordam em algum cliente', lambda: discordam > 0)
        _checar('modelos_com confere: duas florestas, cada uma com o seu treino, de profundidade 8 e random_state=42',
                lambda: modelos_com[0] is not modelos_com[1]
                and all(f.random_state == 42 and f.max_depth == 8 for f in modelos_com))
        _checar('com_semente confere: as acurácias em Xc',
                lambda: all(_perto(com_semente[i], modelos_com[i].score(Xc, yn), 1e-3) for i in (0, 1)))
        # Sem semente, os valores mudam a cada execução: as faixas ficam a mais de cinco desvios padrão da média.
        _checar('sem_semente tem duas acurácias entre 76% e 88%',
                lambda: len(sem_semente) == 2 and all(0.76 < a < 0.88 for a in sem_semente))
        _checar('discordam fica entre 3% e 15%: compara as previsões, e não as acurácias', lambda: 0.03 < discordam < 0.15)
      `,
    },
    {
      titulo: 'O portão do registro de modelos',
      enunciado: html`
        <p>
          Para entrar no registro como candidato à produção, um modelo precisa de três coisas: o commit, o hash dos dados e um
          serviço com as mesmas versões de bibliotecas do treino. <code>REQ_TREINO</code> e <code>REQ_SERVICO</code> são os
          textos dos dois arquivos <code>requirements.txt</code>, com um pacote por linha. Escreva:
        </p>
        <ul>
          <li>
            ${nome('ler_req(texto)')}: um dicionário de pacote para versão. A linha <code>numpy==1.26.4</code> dá
            <code>'numpy': '1.26.4'</code>; uma linha sem <code>==</code> dá a versão <code>None</code>. Pule as linhas em
            branco e tire os espaços em volta do nome e da versão;
          </li>
          <li>
            ${nome('portao(run, ambiente_treino, ambiente_servico)')}: recebe o dicionário de um run e os dois
            <em>textos</em> e devolve a lista dos problemas, vazia se o run passa.
          </li>
        </ul>
        <p>Os problemas vêm nesta ordem:</p>
        <ol>
          <li><code>'sem commit'</code>, se o <code>commit</code> falta, é <code>None</code> ou é vazio;</li>
          <li><code>'sem hash dos dados'</code>, se o mesmo acontece com <code>dados</code>;</li>
          <li>
            <code>'versao diferente: &lt;pacote&gt;'</code>, em ordem alfabética, para cada pacote que os dois lados fixam em
            versões diferentes;
          </li>
          <li>
            <code>'sem versao fixa: &lt;pacote&gt;'</code>, em ordem alfabética, para cada pacote do serviço que não tem versão.
          </li>
        </ol>
        <p>
          Um pacote com versão que só aparece de um lado não é problema. Por fim, crie ${nome('run')}, um dicionário do nome de
          cada run de <code>EXPERIMENTOS</code> para o dicionário dele, e ${nome('problemas_r03')} e ${nome('problemas_r05')},
          o resultado do portão para esses dois runs, com <code>REQ_TREINO</code> e <code>REQ_SERVICO</code>.
        </p>
        ${DEMORA}
      `,
      esqueleto: '',
      codigo: py`
        def ler_req(texto):
            versoes = {}
            for linha in texto.splitlines():
                if linha.strip():
                    pacote, fixada, versao = linha.partition('==')
                    versoes[pacote.strip()] = versao.strip() if fixada else None
            return versoes

        def portao(run, ambiente_treino, ambiente_servico):
            treino, servico = ler_req(ambiente_treino), ler_req(ambiente_servico)
            problemas = []
            if not run.get('commit'):
                problemas.append('sem commit')
            if not run.get('dados'):
                problemas.append('sem hash dos dados')
            problemas += [f'versao diferente: {p}' for p in sorted(treino)
                          if treino[p] and servico.get(p) and treino[p] != servico[p]]
            problemas += [f'sem versao fixa: {p}' for p in sorted(servico) if not servico[p]]
            return problemas

        run = {r['run']: r for r in EXPERIMENTOS}
        problemas_r03 = portao(run['r03'], REQ_TREINO, REQ_SERVICO)
        problemas_r05 = portao(run['r05'], REQ_TREINO, REQ_SERVICO)
        print('r03:', problemas_r03)
        print('r05:', problemas_r05)
      `,
      dica: "linha.partition('==') devolve o que vem antes, o separador e o que vem depois. servico.get(pacote) dá None tanto para o pacote ausente quanto para o que não tem versão: nos dois casos, não há o que comparar.",
      verificacao: py`
        ${REF}
        _checar('ler um requirements à mão', lambda: ler_req('a==1.0\nb\n') == {'a': '1.0', 'b': None})
        _checar('o r03 esbarra no scikit-learn e no pandas sem versão',
                lambda: list(problemas_r03) == ['versao diferente: scikit-learn', 'sem versao fixa: pandas'])
        _checar('o r05 ainda não tem commit', lambda: problemas_r05[0] == 'sem commit' and len(problemas_r05) == 3)
        _checar('ambientes iguais e run completo passam', lambda: portao(run['r03'], _REQ_TREINO, _REQ_TREINO) == [])
        _checar('ler_req confere com linhas em branco e espaços',
                lambda: ler_req('a == 1.0\n\n  b \n') == {'a': '1.0', 'b': None})
        _checar('portao confere com um run sem commit nem dados e vários pacotes fora de ordem',
                lambda: portao({**run['r03'], 'commit': '', 'dados': None}, 'd==1\nb==1\nc\ne==1', 'z\nd==2\nc==3\nb==2\ne')
                == ['sem commit', 'sem hash dos dados', 'versao diferente: b', 'versao diferente: d',
                    'sem versao fixa: e', 'sem versao fixa: z'])
        _checar('portao confere com um run que nem tem as chaves commit e dados',
                lambda: portao({'run': 'r07'}, _REQ_TREINO, _REQ_TREINO) == ['sem commit', 'sem hash dos dados'])
        _dados = lambda r: (r['dados'], r['commit'], r['params'])
        _checar('run confere: os seis runs, cada um sob o seu nome',
                lambda: {nome: _dados(r) for nome, r in run.items()} == {r['run']: _dados(r) for r in _EXPERIMENTOS})
      `,
    },
  ],
});
