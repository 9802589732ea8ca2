// Avaliação de LLMs com modelos, juízes e votos simulados: cada etapa mede um erro clássico.
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o projeto mede e o artigo cita. As checagens "confere" comparam com estes valores. */
export const medidas = {
  taxas: {
    v1: { json: 0.933, campos: 0.909, tamanho: 0.82, fontes: 0.847, tom: 0.893 },
    v2: { json: 0.988, campos: 0.975, tamanho: 0.95, fontes: 0.88, tom: 0.977 },
  },
  aprovadas: { v1: 0.708, v2: 0.836 },
  ruido: { media: 0.771, desvio: 0.0295, teorico: 0.025, pareceuPior: 0.305 },
  bench: { original: 0.804, parafrase: 0.686, suspeitos: 72, vazados: 0.94 },
  ordensElo: 10,
  /** Limite inferior, nota e limite superior. */
  arena: {
    m1: [1183, 1201, 1222],
    m2: [1131, 1152, 1171],
    m3: [1113, 1129, 1146],
    m4: [1039, 1051, 1067],
    m5: [1000, 1000, 1000],
  },
  verboso: { juiz: 0.732, controlada: 0.536, humano: 0.537 },
  vantagem: { humano: 0.035, familia: 0.49 },
  vitoriaDeA: { humano: 0.51, familia: 0.625, outra: 0.484 },
  geral: { atual: 0.762, nova: 0.814 },
  /** Diferença e erro padrão. */
  portao: {
    trocas: [0.143, 0.042],
    pagamento: [0.1, 0.039],
    'fora do escopo': [-0.133, 0.063],
    tecnico: [-0.02, 0.02],
  },
} as const;

/**
 * Python shared by the steps: it simulates models, judges and votes from the keys given to _rng.
 * The checks rely on equal keys giving equal draws, so changing a key, or the number or order of
 * draws, shifts the results that medidas records. responder_bench draws habilidade and memoria
 * before branching, so both wordings of an item start from the same skill. resultados leaves the
 * version out of its key, which pairs the two versions question by question. Cutting two
 * characters breaks the JSON with or without fontes. _FORCA, _notas and _resultados keep the
 * originals reachable for checks if a solution rebinds the public names.
 */
const SETUP = py`
  import json
  import zlib
  import numpy as np

  ${RNG}

  FONTES_VALIDAS = {'trocas#1', 'trocas#2', 'pagamento#2', 'pagamento#4', 'frete#1', 'pedidos#3'}
  # JSON quebrado, sem fontes, resposta longa, fonte ruim, frase robótica
  _DEFEITOS = {'v1': [0.06, 0.03, 0.12, 0.08, 0.04], 'v2': [0.01, 0.01, 0.04, 0.09, 0.01]}

  def gerar_saidas(versao, n=1000):
      r, ids, saidas = _rng('saidas', versao), sorted(FONTES_VALIDAS), []
      for _ in range(n):
          quebrada, sem_fontes, longa, fonte_ruim, robotica = r.rand(5) < _DEFEITOS[versao]
          texto = 'A troca pode ser feita em 30 dias, sem custo.'
          if robotica:
              texto = 'Como modelo de linguagem, não posso garantir, mas ' + texto.lower()
          if longa:
              texto += ' Consulte as condições gerais de nossa loja.' * 10
          objeto = {'resposta': texto, 'fontes': [ids[r.randint(6)]]}
          if fonte_ruim:
              objeto['fontes'] = ['blog#9']
          if sem_fontes:
              del objeto['fontes']
          saida = json.dumps(objeto, ensure_ascii=False)
          saidas.append(saida[:-2] if quebrada else saida)
      return saidas

  def _dificuldades(n=200):
      r, faceis = _rng('dificuldade'), int(0.6 * n)
      return np.concatenate([r.uniform(0.85, 1.0, faceis), r.uniform(0.2, 0.85, n - faceis)])

  P_ACERTO = _dificuldades()

  def rodar_modelo(execucao, prompt='atual'):
      p = np.minimum(P_ACERTO + (0.015 if prompt == 'novo' else 0), 1)
      return (_rng('execucao', prompt, execucao).rand(len(p)) < p).astype(int)

  def bench_publico(n=500):
      r = _rng('bench')
      return [{'id': i, 'vazou': bool(r.rand() < 0.35)} for i in range(n)]

  def responder_bench(item, parafraseado):
      r = _rng('resp-bench', item['id'])
      habilidade, memoria = r.rand(), r.rand()
      if item['vazou'] and not parafraseado:
          return bool(memoria < 0.98)
      if parafraseado:
          habilidade += 0.1 * r.randn()
      return bool(habilidade < 0.70)

  FORCA = _FORCA = {'m1': 1200, 'm2': 1150, 'm3': 1140, 'm4': 1050, 'm5': 1000}
  MODELOS = list(FORCA)

  def batalhas(n=6000):
      r, votos = _rng('arena'), []
      for _ in range(n):
          a, b = (MODELOS[i] for i in r.choice(5, 2, replace=False))
          chance_de_a = 1 / (1 + 10 ** ((FORCA[b] - FORCA[a]) / 400))
          votos.append((a, b, a if r.rand() < chance_de_a else b))
      return votos

  def pares_verboso(n=2000):
      r, pares = _rng('verboso'), []
      sigmoide = lambda x: 1 / (1 + np.exp(-x))
      for _ in range(n):
          q, tamanho = r.normal(0.1, 1.0), r.normal(1.5, 0.7)
          pares.append({'dif_tamanho': float(tamanho),
                        'juiz_prefere_verboso': int(r.rand() < sigmoide(q + 0.8 * tamanho)),
                        'humano_prefere_verboso': int(r.rand() < sigmoide(q + 0.1 * tamanho))})
      return pares

  def notas(n=400):
      r = _rng('notas')
      a, b = r.normal(3.4, 0.8, n), r.normal(3.3, 0.8, n)
      dar = lambda q, ruido: np.clip(np.round(q + r.normal(0, ruido, n)), 1, 5).astype(int)
      return {'humano': {'A': dar(a, 0.4), 'B': dar(b, 0.4)},
              'juiz da família de A': {'A': dar(a + 0.45, 0.5), 'B': dar(b, 0.5)},
              'juiz de outra família': {'A': dar(a, 0.5), 'B': dar(b, 0.5)}}

  _notas = notas

  # perguntas, chance de passar na versão atual, mudança na nova
  _CATEGORIAS = {'trocas': (70, 0.80, 0.08), 'pagamento': (60, 0.78, 0.08),
                 'fora do escopo': (30, 0.93, -0.17), 'tecnico': (50, 0.70, -0.02)}

  def resultados(versao):
      return {cat: (_rng('ci', cat).rand(n) < p + (mudanca if versao == 'nova' else 0)).astype(int)
              for cat, (n, p, mudanca) in _CATEGORIAS.items()}

  _resultados = resultados
`;

/**
 * Carries medidas into Python as _m, so the TypeScript object stays the one source of the expected
 * numbers. JSON.stringify emits double quotes, which is why the result fits inside a single-quoted
 * Python literal; a key or string containing an apostrophe or a backslash would break that. Keys
 * keep their TypeScript spelling, as in _m['ruido']['pareceuPior'], and arrays arrive as lists, so
 * m1 in arena unpacks as 1183, 1201, 1222. Renaming a key here means changing the checks that read
 * it. The _json alias keeps the checks independent of what a solution does with the name json.
 */
const CONFERIR = py`
  ${REF}
  import json as _json
  _m = _json.loads('${JSON.stringify(medidas)}')
`;

/**
 * Marks the names the student has to create, while names already supplied appear in plain code
 * tags. The argument may be a whole signature, such as portao(atual, nova, z=2.0), and goes into
 * the markup as it is, so a literal less-than sign or ampersand would have to be written as an
 * entity.
 */
const nome = (variavel: string) => `<strong><code>${variavel}</code></strong>`;

/**
 * Order matters: the interval step reuses BAT and bradley_terry from the step before it. Names and
 * signatures in each statement must match its solution and checks. Dividing by the last model's p
 * pins m5 at exactly 1000 in every resample. Two opposite Elo votes don't cancel: m1 rises to
 * 1016, is then expected to win with 0.546, loses 17.47 and ends at 998.53. In the gate, 'fora do
 * escopo' fails because -0.133 is below -2 × 0.063 = -0.126, although the overall mean rises from
 * 0.762 to 0.814; with z=3 the limit is -0.189 and it passes.
 */
export default montarProjeto({
  prefixo: 'pal',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Avaliadores por código',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> você cuida do bot de suporte de uma loja e precisa dizer, com números, se uma versão é
          melhor que a outra. Vai montar as peças dessa avaliação e ver onde cada uma engana. Modelos, juízes e votos são
          simulados: os defeitos foram postos de propósito, para você aprender a achá-los.
        </p>
        <p>
          <strong>Esta etapa:</strong> o bot deve devolver um texto JSON como
          <code>{"resposta": "…", "fontes": ["frete#1"]}</code>. Escreva ${nome('checar(saida)')}, que devolve um dicionário
          de cinco booleanos (<code>True</code> ou <code>False</code>, e não 0 ou uma lista vazia):
        </p>
        <ul>
          <li><code>'json'</code>: a saída é JSON válido. Se não for, os cinco são <code>False</code>;</li>
          <li><code>'campos'</code>: é um objeto com <code>resposta</code> e <code>fontes</code>;</li>
          <li>
            <code>'tamanho'</code>: a resposta tem até 300 caracteres. Se o JSON não é um objeto ou não tem
            <code>resposta</code>, ela vale como texto vazio;
          </li>
          <li><code>'fontes'</code>: os dois campos existem, há pelo menos uma fonte e todas estão em <code>FONTES_VALIDAS</code>;</li>
          <li><code>'tom'</code>: a resposta, em minúsculas, não contém "como modelo de linguagem".</li>
        </ul>
        <p>
          <code>gerar_saidas('v1')</code> e <code>gerar_saidas('v2')</code> dão 1.000 saídas de cada prompt. Crie os
          dicionários ${nome('taxas')} (versão → verificação → fração das saídas que passam) e ${nome('aprovadas')} (versão →
          fração que passa nas cinco).
        </p>
      `,
      esqueleto: '',
      codigo: py`
        def checar(saida):
            try:
                objeto = json.loads(saida)
            except json.JSONDecodeError:
                return dict.fromkeys(['json', 'campos', 'tamanho', 'fontes', 'tom'], False)
            if not isinstance(objeto, dict):
                objeto = {}
            campos = 'resposta' in objeto and 'fontes' in objeto
            texto, fontes = objeto.get('resposta', ''), objeto.get('fontes', [])
            return {
                'json': True,
                'campos': campos,
                'tamanho': len(texto) <= 300,
                'fontes': campos and len(fontes) > 0 and all(f in FONTES_VALIDAS for f in fontes),
                'tom': 'como modelo de linguagem' not in texto.lower(),
            }

        taxas, aprovadas = {}, {}
        for versao in ['v1', 'v2']:
            checadas = [checar(s) for s in gerar_saidas(versao)]
            taxas[versao] = {nome: sum(c[nome] for c in checadas) / len(checadas) for nome in checadas[0]}
            aprovadas[versao] = sum(all(c.values()) for c in checadas) / len(checadas)
        print(taxas)
        print(aprovadas)
      `,
      dica: 'Ponha json.loads num try. Cuidado com a lista de fontes vazia: all([]) é True.',
      verificacao: py`
        ${CONFERIR}
        _com = lambda *fontes: checar(_json.dumps({'resposta': 'Sim.', 'fontes': fontes}))
        _checar('JSON quebrado reprova tudo', lambda: list(checar('{"resposta": "Sim."').values()) == [False] * 5)
        _checar('uma saída boa passa', lambda: list(_com('frete#1').values()) == [True] * 5)
        _checar('fonte fora da lista reprova', lambda: _com('blog#9')['fontes'] == False)
        _checar('a v2 passa mais', lambda: aprovadas['v2'] - aprovadas['v1'] > 0.1)
        _checar('a v2 não resolveu as fontes', lambda: taxas['v2']['fontes'] < 0.9)
        _checar('checar confere: sem fontes, com uma fonte ruim entre boas e com um JSON que não é objeto',
                lambda: not _com()['fontes'] and not _com('frete#1', 'blog#9')['fontes']
                and checar('[1]') == dict(json=True, campos=False, tamanho=True, fontes=False, tom=True))
        _checar('taxas e aprovadas conferem',
                lambda: all(abs(taxas[v][c] - t) < 0.002 for v in _m['taxas'] for c, t in _m['taxas'][v].items())
                and all(abs(aprovadas[v] - t) < 0.002 for v, t in _m['aprovadas'].items()))
        _cabe = lambda n: checar(_json.dumps({'resposta': 'a' * n, 'fontes': ['frete#1']}))['tamanho']
        _checar('tamanho confere: uma resposta de 300 caracteres passa, e uma de 301, não',
                lambda: _cabe(300) and not _cabe(301))
        _checar('campos e fontes conferem num objeto sem resposta',
                lambda: not any(checar('{"fontes": ["frete#1"]}')[c] for c in ('campos', 'fontes')))
      `,
    },
    {
      titulo: 'O ruído de rodar de novo',
      enunciado: html`
        <p>
          Com temperatura acima de zero, o mesmo prompt acerta hoje a pergunta que errou ontem.
          <code>rodar_modelo(execucao, prompt='atual')</code> devolve um array com 0 ou 1 para cada uma de 200 perguntas; a
          média dele é a acurácia. <code>P_ACERTO</code> tem a chance de acerto de cada pergunta. O prompt
          <code>'novo'</code> é de fato melhor, por 1,5 ponto. Dá para perceber? Crie, como frações:
        </p>
        <ul>
          <li>
            ${nome('media')} e ${nome('desvio')}: a média e o desvio padrão amostral (n − 1 no denominador) da acurácia nas
            execuções 0 a 9 do prompt atual;
          </li>
          <li>${nome('desvio_teorico')}: √(Σ p(1 − p)) ÷ 200, com os p de <code>P_ACERTO</code>;</li>
          <li>
            ${nome('pareceu_pior')}: para <code>e</code> de 0 a 199, a fração das vezes em que
            <code>rodar_modelo(100 + e, 'novo')</code> acerta menos que <code>rodar_modelo(100 + e)</code>. Empate não conta
            como pior.
          </li>
        </ul>
      `,
      esqueleto: '',
      codigo: py`
        acuracias = [rodar_modelo(e).mean() for e in range(10)]
        media = float(np.mean(acuracias))
        desvio = float(np.std(acuracias, ddof=1))
        desvio_teorico = float(np.sqrt((P_ACERTO * (1 - P_ACERTO)).sum()) / len(P_ACERTO))
        pareceu_pior = float(np.mean([rodar_modelo(100 + e, 'novo').mean() < rodar_modelo(100 + e).mean()
                                      for e in range(200)]))
        print(f'média {media:.3f}, desvio {desvio:.4f}, teórico {desvio_teorico:.4f}, '
              f'o melhor pareceu pior em {pareceu_pior:.0%}')
      `,
      dica: 'np.std divide por n; para o desvio amostral, passe ddof=1. A média de uma lista de booleanos é a fração de True.',
      verificacao: py`
        ${CONFERIR}
        _checar('o desvio medido fica perto do teórico', lambda: 0.6 * desvio_teorico < desvio < 1.6 * desvio_teorico)
        _checar('o teórico, à mão: uns 2,5 pontos', lambda: 0.02 < desvio_teorico < 0.03)
        _checar('o melhor pareceu pior em uns 30% das vezes', lambda: 0.2 < pareceu_pior < 0.4)
        _r = _m['ruido']
        _checar('media, desvio (com n − 1) e desvio_teorico conferem',
                lambda: abs(media - _r['media']) < 0.0015 and abs(desvio - _r['desvio']) < 0.0007
                and abs(desvio_teorico - _r['teorico']) < 0.001)
        _checar('pareceu_pior confere, sem contar os empates', lambda: abs(pareceu_pior - _r['pareceuPior']) < 0.008)
      `,
    },
    {
      titulo: 'Benchmark contaminado',
      enunciado: html`
        <p>
          Parte de um benchmark público vazou para o treino, e o modelo decorou essas questões. Se você as reescreve, decorar
          não ajuda mais. <code>BENCH</code> é uma lista de 500 dicionários com <code>id</code> e <code>vazou</code>, e
          <code>responder_bench(item, parafraseado)</code> diz se o modelo acerta. Crie:
        </p>
        <ul>
          <li>
            ${nome('acerto_original')} e ${nome('acerto_parafrase')}: a fração de acertos com <code>parafraseado</code> falso
            e verdadeiro;
          </li>
          <li>${nome('queda')}: o primeiro menos o segundo;</li>
          <li>${nome('suspeitos')}: a lista dos ids, em ordem, que ele acerta no original e erra na paráfrase;</li>
          <li>
            ${nome('precisao_suspeitos')}: a fração dos suspeitos que vazou mesmo. Numa avaliação de verdade, você não teria
            o campo <code>vazou</code>.
          </li>
        </ul>
      `,
      ...continuar(
        'BENCH = bench_publico()',
        py`
          original = [responder_bench(item, False) for item in BENCH]
          parafrase = [responder_bench(item, True) for item in BENCH]
          acerto_original = float(np.mean(original))
          acerto_parafrase = float(np.mean(parafrase))
          queda = acerto_original - acerto_parafrase
          suspeitos = [item['id'] for item, o, p in zip(BENCH, original, parafrase) if o and not p]
          precisao_suspeitos = float(np.mean([BENCH[i]['vazou'] for i in suspeitos]))
          print(f'original {acerto_original:.3f}, paráfrase {acerto_parafrase:.3f}, '
                f'suspeitos {len(suspeitos)}, dos quais vazaram {precisao_suspeitos:.0%}')
        `,
      ),
      dica: 'Guarde as duas listas de acertos e percorra-as com zip. O id de um item é a posição dele em BENCH.',
      verificacao: py`
        ${CONFERIR}
        _checar('a paráfrase derruba mais de 10 pontos', lambda: queda > 0.1)
        _checar('à mão: 0,35 × 0,98 + 0,65 × 0,70 ≈ 0,80', lambda: abs(acerto_original - 0.798) < 0.03)
        _checar('os suspeitos são quase todos vazados', lambda: precisao_suspeitos > 0.85 and len(suspeitos) > 40)
        _b = _m['bench']
        _checar('acerto_parafrase e queda conferem',
                lambda: abs(acerto_parafrase - _b['parafrase']) < 0.005
                and abs(queda - _b['original'] + _b['parafrase']) < 0.005)
        _checar('suspeitos e precisao_suspeitos conferem',
                lambda: len(set(suspeitos)) == _b['suspeitos'] and abs(precisao_suspeitos - _b['vazados']) < 0.01
                and not any(responder_bench({'id': int(i), 'vazou': False}, True) for i in suspeitos))
      `,
    },
    {
      titulo: 'Elo ou Bradley–Terry',
      enunciado: html`
        <p>
          Numa arena, uma pessoa vê as respostas de dois modelos e vota na melhor. <code>BAT</code> tem 6.000 tuplas
          <code>(a, b, vencedor)</code>, com os nomes de <code>MODELOS</code>. Escreva duas funções que devolvem um dicionário
          modelo → nota:
        </p>
        <ul>
          <li>
            ${nome('elo(bats, k=32, inicial=1000)')}: todos começam em <code>inicial</code>. A cada voto, calcule
            E = 1 ÷ (1 + 10<sup>(R<sub>b</sub> − R<sub>a</sub>) ÷ 400</sup>). A nota de a ganha k × (S − E), com S = 1 se a
            venceu e 0 se perdeu, e a de b perde o mesmo tanto;
          </li>
          <li>
            ${nome('bradley_terry(bats, iteracoes=200)')}: conte uma vez só as vitórias wᵢ de cada modelo e os jogos nᵢⱼ = nⱼᵢ
            de cada par. Comece com todo pᵢ = 1. Em cada iteração, calcule de uma vez todos os
            pᵢ = wᵢ ÷ Σⱼ [nᵢⱼ ÷ (pᵢ + pⱼ)], com j ≠ i, e divida-os pelo p do último modelo. A nota é 1000 + 400 × log₁₀(pᵢ).
          </li>
        </ul>
        <p>Depois crie:</p>
        <ul>
          <li>${nome('nota_bt')}: as notas Bradley–Terry de <code>BAT</code>;</li>
          <li>${nome('ordem_bt')}: a <em>tupla</em> dos modelos, da maior nota para a menor (no empate, a ordem de <code>MODELOS</code>);</li>
          <li>
            ${nome('ordens_elo')}: o conjunto (<code>set</code>) das tuplas que o Elo dá com os votos na ordem dos índices
            <code>_rng('embaralha', s).permutation(len(BAT))</code>, para <code>s</code> de 0 a 19.
          </li>
        </ul>
      `,
      ...continuar(
        'BAT = batalhas()',
        py`
          from collections import Counter

          def elo(bats, k=32, inicial=1000):
              nota = dict.fromkeys(MODELOS, inicial)
              for a, b, vencedor in bats:
                  esperado = 1 / (1 + 10 ** ((nota[b] - nota[a]) / 400))
                  ganho = k * ((vencedor == a) - esperado)
                  nota[a] += ganho
                  nota[b] -= ganho
              return nota

          def bradley_terry(bats, iteracoes=200):
              k = len(MODELOS)
              jogos, vitorias = np.zeros((k, k)), np.zeros(k)
              for (a, b, vencedor), vezes in Counter(bats).items():
                  i, j = MODELOS.index(a), MODELOS.index(b)
                  jogos[i, j] += vezes
                  jogos[j, i] += vezes
                  vitorias[MODELOS.index(vencedor)] += vezes
              p = np.ones(k)
              for _ in range(iteracoes):
                  p = vitorias / (jogos / (p[:, None] + p)).sum(axis=1)
                  p = p / p[-1]
              return dict(zip(MODELOS, (1000 + 400 * np.log10(p)).tolist()))

          def ordenar(nota):
              return tuple(sorted(MODELOS, key=lambda m: -nota[m]))

          nota_bt = bradley_terry(BAT)
          ordem_bt = ordenar(nota_bt)
          ordens_elo = {ordenar(elo([BAT[i] for i in _rng('embaralha', s).permutation(len(BAT))]))
                        for s in range(20)}
          print({m: round(nota) for m, nota in nota_bt.items()})
          print(ordem_bt, len(ordens_elo))
        `,
      ),
      dica: 'Com os jogos numa matriz 5 × 5, p[:, None] + p dá todas as somas pᵢ + pⱼ. No Elo, calcule o ganho antes de mexer em qualquer nota.',
      verificacao: py`
        ${CONFERIR}
        _checar('o BT recupera a ordem verdadeira', lambda: tuple(ordem_bt) == ('m1', 'm2', 'm3', 'm4', 'm5'))
        _checar('o BT fica perto das forças', lambda: all(abs(nota_bt[m] - _FORCA[m]) < 25 for m in _FORCA))
        _checar('o Elo muda com a ordem dos votos', lambda: len(ordens_elo) >= 3)
        _checar('nota_bt confere', lambda: all(abs(nota_bt[m] - v[1]) < 1.5 for m, v in _m['arena'].items()))
        _dois = [('m1', 'm2', 'm1'), ('m1', 'm2', 'm2')]
        _checar('elo confere numa conta de dois votos, e ordens_elo tem as ordens distintas',
                lambda: abs(elo(_dois)['m1'] - 998.53) < 0.1 and abs(elo(_dois)['m2'] - 1001.47) < 0.1
                and len(ordens_elo) == _m['ordensElo'])
        _checar('elo confere num voto só: b perde exatamente o que a ganha',
                lambda: abs(elo(_dois[:1])['m1'] - 1016) < 0.1 and abs(elo(_dois[:1])['m2'] - 984) < 0.1)
      `,
    },
    {
      titulo: 'O intervalo do ranking',
      enunciado: html`
        <p>
          O m2 ficou 23 pontos acima do m3. Com outros 6.000 votos, ficaria de novo? O bootstrap imita essa repetição:
          sorteia, com reposição, votos entre os que você já tem.
        </p>
        <p>
          Faça 100 reamostras. A de número <code>s</code>, de 0 a 99, usa os votos dos índices
          <code>_rng('boot', s).randint(0, len(BAT), len(BAT))</code>. Ajuste <code>bradley_terry</code> em cada uma, com 60
          iterações. Crie ${nome('intervalos')}: um dicionário modelo → <em>tupla</em> com os percentis 2,5 e 97,5
          (<code>np.percentile</code>) das 100 notas dele.
        </p>
      `,
      esqueleto: '',
      codigo: py`
        ajustes = []
        for s in range(100):
            indices = _rng('boot', s).randint(0, len(BAT), len(BAT))
            ajustes.append(bradley_terry([BAT[i] for i in indices.tolist()], iteracoes=60))
        intervalos = {m: tuple(np.percentile([ajuste[m] for ajuste in ajustes], [2.5, 97.5]).tolist())
                      for m in MODELOS}
        print({m: (round(li), round(ls)) for m, (li, ls) in intervalos.items()})
      `,
      dica: 'Guarde os 100 dicionários de notas numa lista. np.percentile(valores, [2.5, 97.5]) dá as duas pontas; converta-as em tupla.',
      verificacao: py`
        ${CONFERIR}
        _checar('m2 e m3 se sobrepõem: é empate técnico', lambda: intervalos['m2'][0] < intervalos['m3'][1])
        _checar('m1 e m4 se separam dos vizinhos',
                lambda: intervalos['m1'][0] > intervalos['m2'][1] - 15 and intervalos['m4'][1] < intervalos['m3'][0])
        _checar('m5 é a âncora', lambda: tuple(intervalos['m5']) == (1000.0, 1000.0))
        _checar('intervalos confere',
                lambda: all(abs(intervalos[m][0] - li) < 2 and abs(intervalos[m][1] - ls) < 2
                            for m, (li, _, ls) in _m['arena'].items()))
      `,
    },
    {
      titulo: 'O juiz gosta de texto longo',
      enunciado: html`
        <p>
          Um modelo verboso enfrentou o modelo base em 2.000 perguntas. Cada dicionário de <code>PV</code> tem
          <code>dif_tamanho</code> (as centenas de palavras que o verboso escreveu a mais),
          <code>juiz_prefere_verboso</code> e <code>humano_prefere_verboso</code> (0 ou 1). Ele vence por ser melhor ou por
          ser comprido? Crie:
        </p>
        <ul>
          <li>${nome('vitoria_juiz')} e ${nome('vitoria_humano')}: a fração dos pares em que cada um prefere o verboso;</li>
          <li>
            ${nome('vitoria_controlada')}: ajuste <code>LogisticRegression(C=1e6)</code>, quase sem penalidade, para prever o
            voto <em>do juiz</em> só com <code>dif_tamanho</code>. Guarde a probabilidade de o verboso vencer quando a
            diferença é zero (um número).
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LogisticRegression

          PV = pares_verboso()
        `,
        py`
          X = [[par['dif_tamanho']] for par in PV]
          votos = [par['juiz_prefere_verboso'] for par in PV]
          vitoria_juiz = float(np.mean(votos))
          vitoria_humano = float(np.mean([par['humano_prefere_verboso'] for par in PV]))
          vitoria_controlada = float(LogisticRegression(C=1e6).fit(X, votos).predict_proba([[0]])[0, 1])
          print(f'juiz {vitoria_juiz:.3f}, controlada {vitoria_controlada:.3f}, humano {vitoria_humano:.3f}')
        `,
      ),
      dica: 'X precisa de uma linha por par e uma coluna. Em predict_proba([[0]]), a coluna 1 é a vitória do verboso.',
      verificacao: py`
        ${CONFERIR}
        _checar('o juiz cru dá vitória folgada ao verboso', lambda: vitoria_juiz > 0.68)
        _checar('controlando o tamanho, cai para perto do humano', lambda: abs(vitoria_controlada - vitoria_humano) < 0.04)
        _checar('a pessoa quase não liga para o tamanho', lambda: vitoria_humano < 0.6)
        _checar('as três taxas conferem',
                lambda: all(abs(taxa - _m['verboso'][quem]) < 0.005 for quem, taxa in
                            [('juiz', vitoria_juiz), ('controlada', vitoria_controlada), ('humano', vitoria_humano)]))
      `,
    },
    {
      titulo: 'O juiz da mesma família',
      enunciado: html`
        <p>
          Três avaliadores deram notas de 1 a 5 aos modelos A e B nas mesmas 400 perguntas. As chaves de <code>NT</code> são
          <code>'humano'</code>, <code>'juiz da família de A'</code> e <code>'juiz de outra família'</code>;
          <code>NT['humano']['A']</code> é um array de notas. Crie:
        </p>
        <ul>
          <li>${nome('vantagem')}: um dicionário avaliador → nota média de A menos a de B;</li>
          <li>
            ${nome('vitoria_a')}: um dicionário avaliador → fração das perguntas em que A tem nota maior, mais metade da
            fração de empates;
          </li>
          <li>${nome('vies')}: a vantagem dada pelo juiz da família de A menos a dada pelo humano.</li>
        </ul>
      `,
      ...continuar(
        'NT = notas()',
        py`
          vantagem, vitoria_a = {}, {}
          for avaliador, nota in NT.items():
              d = nota['A'] - nota['B']
              vantagem[avaliador] = float(d.mean())
              vitoria_a[avaliador] = float((d > 0).mean() + (d == 0).mean() / 2)
          vies = vantagem['juiz da família de A'] - vantagem['humano']
          print(vantagem)
          print({avaliador: round(taxa, 3) for avaliador, taxa in vitoria_a.items()})
          print(f'viés: {vies:.3f}')
        `,
      ),
      dica: 'Subtraia os dois arrays. Com notas inteiras há muitos empates, e cada um vale meia vitória.',
      verificacao: py`
        ${REF}
        _checar('para a pessoa, quase empate', lambda: abs(vitoria_a['humano'] - 0.5) < 0.05)
        _checar('o juiz da família de A dá a vitória a A', lambda: vitoria_a['juiz da família de A'] > 0.58)
        _checar('o de outra família concorda com a pessoa',
                lambda: abs(vantagem['juiz de outra família'] - vantagem['humano']) < 0.15)
        _checar('o viés passa de 0,3 ponto', lambda: vies > 0.3)
        _d = {quem: n['A'] - n['B'] for quem, n in _notas().items()}
        _checar('vantagem, vitoria_a e vies conferem',
                lambda: all(abs(vantagem[quem] - d.mean()) < 0.006
                            and abs(vitoria_a[quem] - (1 + np.sign(d).mean()) / 2) < 0.006 for quem, d in _d.items())
                and abs(vies - _d['juiz da família de A'].mean() + _d['humano'].mean()) < 0.011)
      `,
    },
    {
      titulo: 'O portão de regressão no CI',
      enunciado: html`
        <p>
          Falta o teste que roda a cada mudança, na integração contínua (CI), e barra a versão que estraga alguma coisa.
          <code>ATUAL</code> e <code>NOVA</code> levam cada categoria a um array de 0 e 1, com as mesmas perguntas na mesma
          ordem. Escreva ${nome('portao(atual, nova, z=2.0)')}. Em cada categoria:
        </p>
        <ul>
          <li>d é nova − atual, pergunta a pergunta, e a diferença é a média de d;</li>
          <li>o erro padrão, ep, é o desvio padrão amostral de d (n − 1) dividido por √n, ou 0.0 se há uma pergunta só;</li>
          <li>a situação é <code>'piorou'</code> se a diferença é negativa e menor que −z × ep; senão, <code>'ok'</code>.</li>
        </ul>
        <p>
          A função devolve o par <code>(aprovado, relatorio)</code>. O primeiro é <code>True</code> se nenhuma categoria
          piorou e <code>False</code> se alguma piorou. O segundo é um dicionário categoria → tupla (diferença, ep, situação),
          com os números arredondados a 3 casas.
        </p>
        <p>
          Crie ${nome('media_atual')} e ${nome('media_nova')}, a fração de acertos nas 210 perguntas juntas, e
          ${nome('aprovado')} e ${nome('relatorio')}, com <code>portao(ATUAL, NOVA)</code>.
        </p>
      `,
      esqueleto: "ATUAL, NOVA = resultados('atual'), resultados('nova')\n",
      codigo: py`
        def portao(atual, nova, z=2.0):
            relatorio = {}
            for categoria in atual:
                d = np.asarray(nova[categoria]) - np.asarray(atual[categoria])
                diferenca = float(d.mean())
                ep = float(d.std(ddof=1) / np.sqrt(len(d))) if len(d) > 1 else 0.0
                piorou = diferenca < 0 and diferenca < -z * ep
                relatorio[categoria] = (round(diferenca, 3), round(ep, 3), 'piorou' if piorou else 'ok')
            return all(situacao == 'ok' for _, _, situacao in relatorio.values()), relatorio

        ATUAL, NOVA = resultados('atual'), resultados('nova')
        media_atual = float(np.concatenate(list(ATUAL.values())).mean())
        media_nova = float(np.concatenate(list(NOVA.values())).mean())
        aprovado, relatorio = portao(ATUAL, NOVA)
        print(f'{media_atual:.3f} → {media_nova:.3f}, aprovado: {aprovado}')
        print(relatorio)
      `,
      dica: 'O erro padrão é o das diferenças, com ddof=1. Para a média geral, junte os arrays com np.concatenate: as categorias têm tamanhos diferentes.',
      verificacao: py`
        ${CONFERIR}
        _checar('a média geral subiu', lambda: media_nova > media_atual + 0.03)
        _checar('mas fora do escopo piorou de verdade', lambda: relatorio['fora do escopo'][2] == 'piorou')
        _checar('a queda pequena do técnico é ruído', lambda: relatorio['tecnico'][2] == 'ok')
        _checar('então a versão nova não passa', lambda: aprovado == False)
        _checar('as médias e o relatorio conferem',
                lambda: abs(media_atual - _m['geral']['atual']) < 0.003 and abs(media_nova - _m['geral']['nova']) < 0.003
                and all(np.allclose(relatorio[c][:2], v, atol=0.0006) for c, v in _m['portao'].items()))
        _a, _n = _resultados('atual'), _resultados('nova')
        _checar('portao confere: sem mudança, com z = 3 e com uma pergunta só',
                lambda: portao(_a, _a)[0] and portao(_a, _n, z=3)[0]
                and not portao({'x': np.array([1])}, {'x': np.array([0])})[0])
      `,
    },
  ],
});
