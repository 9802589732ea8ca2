/*
 * Builds a practice project on monitoring an LLM assistant: Portuguese exercise text, a Python
 * setup with simulated data, model solutions and automatic checks. The measured results sit in one
 * exported object, which other pages can cite and which the Python checks interpolate as expected
 * values. The simulators in the setup feed each stage's starting data, and many checks rerun them
 * to recompute the answers. Expected numbers therefore depend on the generators: changing a seed
 * name, a distribution or the order of random draws shifts the data, and the measured object must
 * then be measured again.
 */
import { continuar, montarProjeto, REF, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** O que o artigo, as figuras e as questões citam do projeto. */
export const medidas = {
  caminho: { vetorial: 0.778, bm25: 0.222, soma: 1.041 },
  p95: { requisicoes: 32966, dia: 5.77, media: 4.2, ponderado: 5.4, madrugada: 3.31, pico: 6.12 },
  /** De 100.000 requisições. */
  amostras: {
    erros: 368,
    cabeca: { guardado: 0.052, erros: 28, direta: 0.0054, comPesos: 0.0054 },
    cauda: { guardado: 0.067, erros: 368, direta: 0.0548, comPesos: 0.0037 },
  },
  /** De 20.000 traces. */
  custo: {
    total: 521.99,
    usuarios: 768,
    maiores: 8,
    topo: 0.312,
    lacos: 165,
    dosLacos: 0.134,
    economia: 0.101,
  },
  /** Os atrasos são em minutos. */
  alertas: {
    limiar: { falsos: 9, rapido: 0, lento: 3 },
    burnRate: { falsos: 0, rapido: 8, lento: 309 },
  },
  qualidade: {
    cobertura: 0.022,
    v1: { cliques: 0.416, bruta: 0.158, corrigida: 0.135, real: 0.124 },
    v2: { cliques: 0.344, bruta: 0.108, corrigida: 0.073, real: 0.085 },
  },
  deriva: {
    /** Dos dias 8 a 30. */
    psi: [
      0.001, 0.002, 0.001, 0.001, 0.002, 0.004, 0.001, 0.001, 0.002, 0.001, 0.445, 1.115, 1.643, 2.232, 3.048,
      2.965, 2.882, 2.89, 2.786, 2.947, 3.023, 2.826, 2.882,
    ],
    /** Das 3.000 perguntas do dia 18, as que são sobre o produto novo. */
    novasNoLancamento: 170,
  },
  aa: { noFim: 0.051, espiando: 0.222, limiar: 2.65, comLimiar: 0.049 },
};

/**
 * Renders one alert's measurements as Python keyword arguments, so the names must match the
 * parameters of `_alerta_confere` in the burn rate stage. The threshold alert becomes `falsos=9,
 * rapido=0, lento=3`. The check compares with `==`, without tolerance, so these must stay exact
 * whole minutes and counts. The 8-minute delay follows from the 60-minute window: the limit is
 * 14.4 × 0.005 = 0.072, and nine minutes at 50% errors plus 51 at 0.2% average about 0.077, while
 * eight give about 0.068. The slow incident, at 3.5%, can only trip the 360-minute rule, hence
 * 309.
 */
const esperadoDe = ({ falsos, rapido, lento }: typeof medidas.alertas.limiar) =>
  `falsos=${falsos}, rapido=${rapido}, lento=${lento}`;

/** As checagens usam os nomes que começam com _: o estudante pode reaproveitar os outros. */
const SETUP = py`
  import math
  import zlib

  import numpy as np

  ${RNG}

  def gerar_traces(n=2000):
      """Traces de um RAG: cada um é uma lista de spans, com a raiz na frente."""
      r = _rng('traces')
      traces = []
      for _ in range(n):
          filhos = []

          def span(nome, inicio, mediana, sigma):
              fim = inicio + r.lognormal(math.log(mediana), sigma)
              filhos.append({'id': len(filhos) + 1, 'pai': 0, 'nome': nome,
                             'inicio': round(inicio, 4), 'fim': round(fim, 4)})
              return fim

          t = span('embedding', 0.05, 0.12, 0.3)
          t = max(span('busca_bm25', t, 0.25, 0.5), span('busca_vetorial', t, 0.40, 0.35))
          t = span('rerank', t, 0.30, 0.3)
          t = span('geracao', t, 1.8, 0.45)
          if r.rand() < 0.06:  # o provedor respondeu 429: espera e tenta de novo
              t = span('geracao', t + r.uniform(0.5, 2.0), 1.8, 0.45)
          raiz = {'id': 0, 'pai': None, 'nome': 'raiz', 'inicio': 0.0, 'fim': round(t + 0.05, 4)}
          traces.append([raiz] + filhos)
      return traces

  def dia_de_requisicoes():
      """Pares (minuto, latência) de um dia. Às 15h há mais gente, e tudo fica mais lento."""
      r = _rng('dia')
      requisicoes = []
      for minuto in range(1440):
          carga = 0.5 + 0.5 * math.sin(2 * math.pi * (minuto / 60 - 9) / 24)
          for _ in range(r.poisson(1 + 59 * carga ** 2)):
              requisicoes.append((minuto, float(r.lognormal(math.log(1.5 + 1.5 * carga), 0.45))))
      return requisicoes

  def trafego(n=100000):
      """Latência, erro (0 ou 1) e custo de cada requisição. Os erros são raros e lentos."""
      r = _rng('trafego')
      erro = (r.rand(n) < 0.004).astype(int)
      latencia = r.lognormal(math.log(2.0), 0.5, n) * np.where(erro == 1, 3, 1)
      return latencia, erro, r.lognormal(math.log(0.01), 0.6, n)

  _trafego = trafego

  def mes_de_traces(n=20000):
      """Usuário, chamadas ao modelo e custo de cada trace de um mês."""
      r = _rng('mes')
      pesos = r.pareto(1.6, 800) + 0.05
      traces = []
      for usuario in r.choice(800, n, p=pesos / pesos.sum()):
          geracoes = 1 + int(r.choice(4, p=[0.5, 0.3, 0.15, 0.05]))
          if r.rand() < 0.008:  # um agente repetiu a mesma ferramenta até o limite do framework
              geracoes = int(r.randint(25, 41))
          custo = float(r.lognormal(math.log(0.012), 0.4, geracoes).sum())
          traces.append({'usuario': f'u{usuario:03d}', 'geracoes': geracoes, 'custo': round(custo, 5)})
      return traces

  _mes_de_traces = mes_de_traces

  SLO = 0.995  # 99,5% das requisições sem erro em 30 dias

  def semana_de_erros():
      """Requisições e erros de cada minuto de uma semana."""
      r = _rng('semana')
      n = 7 * 1440
      requisicoes = r.poisson(200, n)
      taxa = np.full(n, 0.002)
      for inicio in r.choice(n - 10, 12, replace=False):  # um deploy, um provedor instável
          taxa[inicio:inicio + r.randint(1, 4)] = 0.06
      taxa[slice(*INCIDENTES['lento'])] = 0.035
      taxa[slice(*INCIDENTES['rapido'])] = 0.50
      return requisicoes, r.binomial(requisicoes, taxa)

  # O primeiro minuto de cada incidente e o primeiro depois dele
  INCIDENTES = {'lento': (2 * 1440 + 600, 2 * 1440 + 960), 'rapido': (4 * 1440 + 840, 4 * 1440 + 860)}

  def interacoes(versao, n=20000):
      """Se cada interação falhou de verdade (0 ou 1) e o clique do usuário (1, -1 ou 0)."""
      r = _rng('inter', versao)
      falha = r.rand(n) < {'v1': 0.12, 'v2': 0.09}[versao]
      u = r.rand(n)
      na_falha = np.where(u < 0.06, -1, 0)
      no_acerto = np.where(u < 0.015, 1, np.where(u < 0.017, -1, 0))
      return falha.astype(int), np.where(falha, na_falha, no_acerto)

  def juiz(falha, semente):
      """O veredito de um LLM juiz simulado sobre cada interação: 1 quer dizer que falhou."""
      u = _rng('juiz', semente).rand(len(falha))
      return np.where(np.asarray(falha) == 1, u < 0.85, u < 0.05).astype(int)

  _interacoes, _juiz = interacoes, juiz

  SENSIBILIDADE, ESPECIFICIDADE = 0.85, 0.95

  TEMAS = ['entrega', 'troca', 'pagamento', 'cadastro', 'cupom', 'produto_novo']

  def temas_do_dia(dia):
      """Quantas das 3.000 perguntas do dia são de cada tema. No dia 18 sai um produto novo."""
      novo = min(0.30, 0.06 * (dia - 17)) if dia >= 18 else 0.0
      p = np.append(np.array([0.30, 0.25, 0.20, 0.15, 0.10]) * (1 - novo), novo)
      return dict(zip(TEMAS, _rng('temas', dia).multinomial(3000, p / p.sum()).tolist()))

  def experimentos_aa(n_exp=2000, dias=14, por_dia=500, p=0.70):
      """Resolvidas de cada braço, acumuladas dia a dia, e o total por braço. Os braços são iguais."""
      r = _rng('aa')
      a = r.binomial(por_dia, p, (n_exp, dias)).cumsum(axis=1)
      b = r.binomial(por_dia, p, (n_exp, dias)).cumsum(axis=1)
      return a, b, por_dia * np.arange(1, dias + 1)
`;

/**
 * Each stage pairs starting code with a solution, and its checks run against the names that the
 * statement asks for, so renaming a variable means editing statement, solution and checks
 * together. Checks mix hand-worked cases, broad claims and close comparisons with measured or
 * recomputed values. Tolerances leave room for rounding: 165 looping traces ÷ 20,000 is 0.00825,
 * accepted within 0.0004, or 8 traces. Aliases such as `_trafego` and `_juiz` keep the simulators
 * reachable if a student rebinds the plain names, so checks that recompute answers should prefer
 * them. Sampling seeds quoted in a statement must match those in its checks.
 */
export default montarProjeto({
  prefixo: 'pobs',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A árvore do trace e o caminho crítico',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> o assistente de suporte de uma loja está no ar, e quem cuida dele é você. Você só
          sabe o que ele registra: traces, latências, custo, erros, cliques e os temas das perguntas. Em cada etapa, a
          dúvida é a mesma: o número do painel responde ao que você quer saber? O tráfego e os traces são simulados, e por
          isso dá para comparar cada número com a verdade.
        </p>
        <p>
          <strong>Esta etapa:</strong> que parte do código vale a pena acelerar? <code>TRACES</code> tem 2.000 traces.
          Cada um é uma lista de spans, dicionários com <code>id</code>, <code>pai</code>, <code>nome</code>,
          <code>inicio</code> e <code>fim</code> (em segundos). O primeiro, <code>'raiz'</code>, cobre a requisição
          inteira; os outros são filhos dele. As duas buscas rodam em paralelo, e alguns traces têm uma segunda
          <code>'geracao'</code>, porque a primeira foi recusada.
        </p>
        <p>O <strong>caminho crítico</strong> é a fila de spans que o usuário teve de esperar. Crie:</p>
        <ul>
          <li>
            <strong><code>caminho_critico(trace)</code></strong>: deixe de fora o span de nome <code>'raiz'</code> e
            comece pelo que termina por último. Dos que terminam até o início dele (com folga de 10⁻⁹), pegue o que termina
            mais tarde, e repita até não haver nenhum. No empate, vale o primeiro da lista. Devolva a lista dos nomes em
            ordem de tempo, do primeiro ao último. Use só <code>nome</code>, <code>inicio</code> e <code>fim</code>;
          </li>
          <li>
            <strong><code>no_caminho</code></strong>: um dicionário nome → fração dos traces (de 0 a 1) em que esse nome
            está no caminho crítico. Um nome conta uma vez por trace, mesmo que se repita;
          </li>
          <li>
            <strong><code>soma_sobre_duracao</code></strong>: em cada trace, divida a soma das durações dos filhos pela
            duração da raiz, e tire a média dessas razões.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          TRACES = gerar_traces()
        `,
        py`
          def caminho_critico(trace):
              candidatos = [s for s in trace if s['nome'] != 'raiz']
              caminho = []
              while candidatos:
                  atual = max(candidatos, key=lambda s: s['fim'])
                  caminho.append(atual['nome'])
                  candidatos = [s for s in candidatos
                                if s is not atual and s['fim'] <= atual['inicio'] + 1e-9]
              return caminho[::-1]

          vezes = {}
          razoes = []
          for trace in TRACES:
              for nome in set(caminho_critico(trace)):
                  vezes[nome] = vezes.get(nome, 0) + 1
              raiz, *filhos = trace
              razoes.append(sum(s['fim'] - s['inicio'] for s in filhos) / (raiz['fim'] - raiz['inicio']))

          no_caminho = {nome: vezes[nome] / len(TRACES) for nome in sorted(vezes)}
          soma_sobre_duracao = float(np.mean(razoes))
          for nome, fracao in no_caminho.items():
              print(f'{nome}: {fracao:.3f}')
          print(f'soma das barras / duracao: {soma_sobre_duracao:.3f}')
        `,
      ),
      dica: "max(candidatos, key=lambda s: s['fim']) dá o span que termina por último; monte o caminho de trás para a frente e, ao contar, passe-o por set().",
      verificacao: py`
        ${REF}
        _trace = lambda *spans: [{'nome': n, 'inicio': i, 'fim': f} for n, i, f in spans]
        _checar('o caminho de um trace à mão',
                lambda: list(caminho_critico(_trace(('raiz', 0, 3.0), ('a', 0.1, 0.3), ('b', 0.3, 0.7),
                                                    ('c', 0.3, 0.9), ('d', 0.9, 2.9)))) == ['a', 'c', 'd'])
        _checar('embedding, rerank e geração estão sempre no caminho',
                lambda: all(_perto(no_caminho[n], 1) for n in ('embedding', 'rerank', 'geracao')))
        _checar('a busca vetorial está no caminho na maioria dos traces, a BM25 numa minoria',
                lambda: no_caminho['busca_vetorial'] > 0.7 and no_caminho.get('busca_bm25', 0) < 0.3)
        _checar('a soma das barras passa a duração', lambda: soma_sobre_duracao > 1.0)
        _checar('entre spans paralelos, entra o que termina mais tarde, e não o mais comprido',
                lambda: list(caminho_critico(_trace(('raiz', 0, 3.0), ('a', 0.1, 0.8), ('b', 0.1, 1.2),
                                                    ('c', 0.8, 1.4), ('d', 1.5, 2.9)))) == ['a', 'c', 'd'])
        _checar('no_caminho confere',
                lambda: _perto(no_caminho['busca_vetorial'], ${medidas.caminho.vetorial}, 0.003)
                and _perto(no_caminho['busca_bm25'], ${medidas.caminho.bm25}, 0.003))
        _checar('soma_sobre_duracao confere', lambda: _perto(soma_sobre_duracao, ${medidas.caminho.soma}, 0.002))
      `,
    },
    {
      titulo: 'Percentis não se tiram média',
      enunciado: html`
        <p>
          O painel guarda o p95 de cada minuto, e o relatório do dia tira a média deles. Isso dá o p95 do dia?
          <code>REQ</code> é uma lista de pares (minuto de 0 a 1439, latência em segundos), um por requisição. Com
          <code>np.percentile</code> no modo padrão, crie:
        </p>
        <ul>
          <li><strong><code>p95_dia</code></strong>: o percentil 95 de todas as latências;</li>
          <li>
            <strong><code>media_dos_p95</code></strong>: a média simples dos p95 de cada minuto, só entre os minutos que
            tiveram alguma requisição;
          </li>
          <li>
            <strong><code>p95_ponderado</code></strong>: a média dos mesmos p95, com o número de requisições de cada
            minuto como peso;
          </li>
          <li>
            <strong><code>p95_madrugada</code></strong> e <strong><code>p95_pico</code></strong>: o percentil 95 de todas
            as requisições dos minutos 0 a 359 (0h às 6h) e o das requisições dos minutos 720 a 1079 (12h às 18h).
          </li>
        </ul>
      `,
      ...continuar(
        py`
          REQ = dia_de_requisicoes()
        `,
        py`
          por_minuto = {}
          for minuto, latencia in REQ:
              por_minuto.setdefault(minuto, []).append(latencia)
          p95_dos_minutos = [np.percentile(v, 95) for v in por_minuto.values()]
          volumes = [len(v) for v in por_minuto.values()]

          def p95_entre(primeiro, ultimo):
              return float(np.percentile([lat for m, lat in REQ if primeiro <= m <= ultimo], 95))

          p95_dia = p95_entre(0, 1439)
          media_dos_p95 = float(np.mean(p95_dos_minutos))
          p95_ponderado = float(np.average(p95_dos_minutos, weights=volumes))
          p95_madrugada = p95_entre(0, 359)
          p95_pico = p95_entre(720, 1079)
          print(f'{len(REQ)} requisicoes, p95 do dia: {p95_dia:.2f} s')
          print(f'media dos p95: {media_dos_p95:.2f} s, ponderada: {p95_ponderado:.2f} s')
          print(f'madrugada: {p95_madrugada:.2f} s, pico: {p95_pico:.2f} s')
        `,
      ),
      dica: 'Agrupe as latências por minuto com dict.setdefault(minuto, []); np.average(valores, weights=pesos) faz a média ponderada.',
      verificacao: py`
        ${REF}
        _checar('a média dos p95 por minuto fica mais de 15% abaixo do p95 do dia',
                lambda: media_dos_p95 < 0.85 * p95_dia)
        _checar('ponderar pelo volume ainda não dá o p95 do dia',
                lambda: abs(p95_ponderado - p95_dia) > 0.05 * p95_dia)
        _checar('o pico é bem mais lento que a madrugada', lambda: p95_pico > 1.5 * p95_madrugada)
        _checar('p95_dia confere', lambda: _perto(p95_dia, ${medidas.p95.dia}, 0.02))
        _checar('media_dos_p95 e p95_ponderado conferem',
                lambda: _perto(media_dos_p95, ${medidas.p95.media}, 0.02) and _perto(p95_ponderado, ${medidas.p95.ponderado}, 0.02))
        _checar('p95_madrugada e p95_pico conferem',
                lambda: _perto(p95_madrugada, ${medidas.p95.madrugada}, 0.02) and _perto(p95_pico, ${medidas.p95.pico}, 0.02))
      `,
    },
    {
      titulo: 'Amostrar na cabeça ou na cauda',
      enunciado: html`
        <p>
          Guardar todos os traces ficou caro. Quais ficam? Os arrays <code>LAT</code>, <code>ERRO</code> (0 ou 1) e
          <code>CUSTO</code> descrevem 100.000 requisições. Escreva duas funções. Cada uma devolve um par de arrays do
          mesmo tamanho: os índices guardados, em ordem crescente, e o peso de cada um, que é 1 ÷ a probabilidade de ele
          ter sido guardado.
        </p>
        <ul>
          <li>
            <strong><code>cabeca(taxa)</code></strong> decide quando a requisição começa. Sorteie, dentro da função,
            <code>u = _rng('amostra', 'cabeca').rand(len(LAT))</code> e guarde onde <code>u &lt; taxa</code>. Todo peso é 1
            ÷ <code>taxa</code>;
          </li>
          <li>
            <strong><code>cauda(taxa, lento=6.0)</code></strong> decide quando ela termina. Sorteie
            <code>u = _rng('amostra', 'cauda').rand(len(LAT))</code>. As requisições com erro ou com latência acima de
            <code>lento</code> ficam sempre, com peso 1. As outras ficam se <code>u &lt; taxa</code>, com peso 1 ÷
            <code>taxa</code>.
          </li>
        </ul>
        <p>
          Depois crie <strong><code>resumo</code></strong>, com as chaves <code>'cabeca'</code> e <code>'cauda'</code>, as
          duas com taxa 0,05. Cada valor é um dicionário, com as frações de 0 a 1 e sem arredondar:
        </p>
        <ul>
          <li><code>'fracao_guardada'</code>: as requisições guardadas ÷ todas;</li>
          <li><code>'erros_guardados'</code>: quantos erros há entre as guardadas;</li>
          <li><code>'taxa_erro_ingenua'</code>: a média de <code>ERRO</code> nas guardadas;</li>
          <li><code>'taxa_erro_ponderada'</code>: a soma de erro × peso ÷ a soma dos pesos.</li>
        </ul>
      `,
      ...continuar(
        py`
          LAT, ERRO, CUSTO = trafego()
        `,
        py`
          def cabeca(taxa):
              u = _rng('amostra', 'cabeca').rand(len(LAT))
              indices = np.flatnonzero(u < taxa)
              return indices, np.full(len(indices), 1 / taxa)

          def cauda(taxa, lento=6.0):
              u = _rng('amostra', 'cauda').rand(len(LAT))
              sempre = (ERRO == 1) | (LAT > lento)
              indices = np.flatnonzero(sempre | (u < taxa))
              return indices, np.where(sempre[indices], 1.0, 1 / taxa)

          def resumir(indices, pesos):
              return {'fracao_guardada': len(indices) / len(LAT),
                      'erros_guardados': int(ERRO[indices].sum()),
                      'taxa_erro_ingenua': float(ERRO[indices].mean()),
                      'taxa_erro_ponderada': float(np.average(ERRO[indices], weights=pesos))}

          resumo = {'cabeca': resumir(*cabeca(0.05)), 'cauda': resumir(*cauda(0.05))}
          print(f'{ERRO.sum()} erros, taxa real: {ERRO.mean():.4f}')
          for nome, linha in resumo.items():
              print(nome, {chave: round(valor, 4) for chave, valor in linha.items()})
        `,
      ),
      dica: 'np.flatnonzero(mascara) dá os índices em ordem, e np.where(sempre[indices], 1.0, 1 / taxa) dá os pesos da cauda.',
      verificacao: py`
        ${REF}
        _lat, _erro, _ = _trafego()
        _total, _real = _erro.sum(), _erro.mean()

        def _amostra(onde, taxa, lento=6.0):
            sempre = ((_erro == 1) | (_lat > lento)) & (onde == 'cauda')
            indices = np.flatnonzero(sempre | (_rng('amostra', onde).rand(len(_lat)) < taxa))
            return indices, np.where(sempre[indices], 1.0, 1 / taxa)

        def _iguais(obtida, certa):
            return (np.array_equal(obtida[0], certa[0]) and len(obtida[1]) == len(certa[1])
                    and np.allclose(obtida[1], certa[1]))

        def _resumo_confere(onde):
            indices, pesos = _amostra(onde, 0.05)
            linha, erros = resumo[onde], _erro[indices]
            return (_perto(linha['fracao_guardada'], len(indices) / len(_lat), 1e-4)
                    and linha['erros_guardados'] == erros.sum()
                    and _perto(linha['taxa_erro_ingenua'], erros.mean(), 1e-4)
                    and _perto(linha['taxa_erro_ponderada'], np.average(erros, weights=pesos), 1e-4))

        _checar('a cauda guarda todos os erros', lambda: resumo['cauda']['erros_guardados'] == _total)
        _checar('a cabeça guarda menos de 10% dos erros',
                lambda: resumo['cabeca']['erros_guardados'] < 0.1 * _total)
        _checar('a cauda guarda menos de 8% do tráfego', lambda: resumo['cauda']['fracao_guardada'] < 0.08)
        _checar('na cauda, a taxa ingênua exagera o erro mais de 5 vezes',
                lambda: resumo['cauda']['taxa_erro_ingenua'] > 5 * _real)
        _checar('com os pesos, a cauda acerta a taxa de erro',
                lambda: abs(resumo['cauda']['taxa_erro_ponderada'] - _real) < 0.1 * _real)
        _checar('cabeca confere: índices e pesos com taxa 0,2',
                lambda: _iguais(cabeca(0.2), _amostra('cabeca', 0.2)))
        _checar('cauda confere: índices e pesos com taxa 0,2 e lento = 5',
                lambda: _iguais(cauda(0.2, 5.0), _amostra('cauda', 0.2, 5.0)))
        _checar('resumo confere', lambda: _resumo_confere('cabeca') and _resumo_confere('cauda'))
      `,
    },
    {
      titulo: 'Para onde vai o dinheiro',
      enunciado: html`
        <p>
          O custo médio por trace parece normal. O que ele esconde? <code>MES</code> é uma lista de 20.000 dicionários, um
          por trace, com <code>usuario</code>, <code>geracoes</code> (quantas vezes o modelo foi chamado) e
          <code>custo</code> (US$). Crie, com as frações de 0 a 1:
        </p>
        <ul>
          <li><strong><code>custo_por_usuario</code></strong>: um dicionário usuário → soma dos custos dele;</li>
          <li>
            <strong><code>fracao_top1</code></strong>: a fração do custo total que vem dos k usuários que mais gastam, sendo
            k 1% do número de usuários, arredondado para cima;
          </li>
          <li>
            <strong><code>lacos</code></strong>: um dicionário sobre os traces com mais de 10 gerações, que são agentes em
            laço. <code>'fracao_traces'</code> é a parte deles nos traces, e <code>'fracao_custo'</code>, a parte deles no
            custo;
          </li>
          <li>
            <strong><code>economia_teto</code></strong>: a fração do custo total que um teto de 8 gerações por trace teria
            poupado. Suponha o custo proporcional às gerações: um trace com g > 8 gerações passaria a custar custo × 8 ÷ g.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          MES = mes_de_traces()
        `,
        py`
          custo_por_usuario = {}
          for t in MES:
              custo_por_usuario[t['usuario']] = custo_por_usuario.get(t['usuario'], 0.0) + t['custo']
          custo_total = sum(custo_por_usuario.values())
          k = math.ceil(0.01 * len(custo_por_usuario))
          fracao_top1 = sum(sorted(custo_por_usuario.values(), reverse=True)[:k]) / custo_total

          em_laco = [t['custo'] for t in MES if t['geracoes'] > 10]
          lacos = {'fracao_traces': len(em_laco) / len(MES), 'fracao_custo': sum(em_laco) / custo_total}
          poupado = sum(t['custo'] * (1 - 8 / t['geracoes']) for t in MES if t['geracoes'] > 8)
          economia_teto = poupado / custo_total

          print(f'{len(custo_por_usuario)} usuarios, total de US$ {custo_total:.2f}')
          print(f'os {k} que mais gastam: {fracao_top1:.3f}')
          print('lacos:', {chave: round(valor, 4) for chave, valor in lacos.items()})
          print(f'economia com o teto: {economia_teto:.3f}')
        `,
      ),
      dica: 'Some por usuário com dict.get(usuario, 0.0); math.ceil dá o k, e sorted(valores, reverse=True)[:k], os maiores gastos.',
      verificacao: py`
        ${REF}
        _gastos = {}
        for _t in _mes_de_traces():
            _gastos[_t['usuario']] = _gastos.get(_t['usuario'], 0.0) + _t['custo']
        _checar('o custo por usuário soma o total',
                lambda: _perto(sum(dict(custo_por_usuario).values()), sum(_gastos.values())))
        _checar('1% dos usuários fazem mais de 15% do custo', lambda: fracao_top1 > 0.15)
        _checar('os laços são menos de 1% dos traces e mais de 8% do custo',
                lambda: lacos['fracao_traces'] < 0.01 and lacos['fracao_custo'] > 0.08)
        _checar('o teto de 8 gerações economiza mais de 5%', lambda: economia_teto > 0.05)
        _checar('custo_por_usuario confere',
                lambda: all(_perto(custo_por_usuario[u], gasto) for u, gasto in _gastos.items()))
        _checar('fracao_top1 confere', lambda: _perto(fracao_top1, ${medidas.custo.topo}, 0.002))
        _checar('lacos confere',
                lambda: _perto(lacos['fracao_traces'], ${medidas.custo.lacos} / 20000, 0.0004)
                and _perto(lacos['fracao_custo'], ${medidas.custo.dosLacos}, 0.002))
        _checar('economia_teto confere', lambda: _perto(economia_teto, ${medidas.custo.economia}, 0.002))
      `,
    },
    {
      titulo: 'Alerta por limiar ou por burn rate',
      enunciado: html`
        <p>
          A meta do serviço, o <code>SLO</code>, é ter 99,5% das requisições sem erro em 30 dias. O que sobra, 1 −
          <code>SLO</code> = 0,5%, é o orçamento de erro. O <strong>burn rate</strong> de uma janela é a taxa de erro dela
          ÷ o orçamento. Com burn rate 1, o orçamento dura exatamente os 30 dias. Com 14,4, uma hora gasta 2% dele.
        </p>
        <p>
          <code>REQS</code> e <code>ERRS</code> são arrays com as requisições e os erros de cada minuto de uma semana. Ela
          teve picos curtos, que passaram sozinhos, e dois incidentes: <code>INCIDENTES</code> leva
          <code>'lento'</code> e <code>'rapido'</code> a um par (início, fim), em minutos. Escreva:
        </p>
        <ul>
          <li>
            <strong><code>taxa_janela(req, err, w)</code></strong>: um array com, para cada minuto, a soma dos erros ÷ a soma
            das requisições dos últimos <code>w</code> minutos, contando o próprio. No começo, use os minutos que houver.
            Se a janela não tiver requisições, divida por 1;
          </li>
          <li>
            <strong><code>disparos(ligado)</code></strong>: recebe um array de booleanos e devolve a lista dos minutos em que
            o alerta liga, isto é, está ligado e é o minuto 0 ou vem depois de um minuto desligado.
          </li>
        </ul>
        <p>Compare dois alertas, avaliados a cada minuto:</p>
        <ul>
          <li><code>'limiar'</code>: a taxa de erro de 5 minutos passa de 0,02;</li>
          <li>
            <code>'burn_rate'</code>: os burn rates de 60 e de 5 minutos passam ambos de 14,4, ou os de 360 e de 30 minutos
            passam ambos de 6.
          </li>
        </ul>
        <p>
          Um disparo pertence a um incidente se início ≤ minuto ≤ fim + 60. Crie
          <strong><code>resultado</code></strong>, que leva o nome de cada alerta a um dicionário com duas chaves.
          <code>'falsos'</code> é o número de disparos que não pertencem a nenhum incidente. <code>'atraso'</code> é outro
          dicionário: nome do incidente → minuto do primeiro disparo dele menos o início, ou <code>None</code> se não houve
          disparo.
        </p>
      `,
      ...continuar(
        py`
          REQS, ERRS = semana_de_erros()
        `,
        py`
          def taxa_janela(req, err, w):
              ate = np.arange(1, len(req) + 1)
              desde = np.maximum(ate - w, 0)
              soma_req = np.concatenate([[0], np.cumsum(req)])
              soma_err = np.concatenate([[0], np.cumsum(err)])
              return (soma_err[ate] - soma_err[desde]) / np.maximum(soma_req[ate] - soma_req[desde], 1)

          def disparos(ligado):
              return [m for m in range(len(ligado)) if ligado[m] and (m == 0 or not ligado[m - 1])]

          def avaliar_alerta(ligado):
              minutos = disparos(ligado)
              dentro = {nome: [m - inicio for m in minutos if inicio <= m <= fim + 60]
                        for nome, (inicio, fim) in INCIDENTES.items()}
              return {'falsos': len(minutos) - sum(map(len, dentro.values())),
                      'atraso': {nome: min(atrasos, default=None) for nome, atrasos in dentro.items()}}

          burn = {w: taxa_janela(REQS, ERRS, w) / (1 - SLO) for w in (5, 30, 60, 360)}
          queima_rapida = (burn[60] > 14.4) & (burn[5] > 14.4)
          queima_lenta = (burn[360] > 6) & (burn[30] > 6)
          resultado = {'limiar': avaliar_alerta(taxa_janela(REQS, ERRS, 5) > 0.02),
                       'burn_rate': avaliar_alerta(queima_rapida | queima_lenta)}
          for nome, linha in resultado.items():
              print(nome, linha)
        `,
      ),
      dica: 'Com s = np.concatenate([[0], np.cumsum(x)]), a soma da janela que termina no minuto i é s[i + 1] - s[max(0, i + 1 - w)].',
      verificacao: py`
        ${REF}
        _janela = lambda req, err, w: np.asarray(taxa_janela(np.array(req), np.array(err), w))
        _liga = lambda *ligado: list(disparos(np.array(ligado, dtype=bool)))

        def _alerta_confere(nome, falsos, rapido, lento):
            linha = resultado[nome]
            return (linha['falsos'] == falsos and linha['atraso']['rapido'] == rapido
                    and linha['atraso']['lento'] == lento)

        _checar('taxa da janela à mão',
                lambda: np.allclose(_janela([100, 100, 100], [1, 3, 5], 2), [0.01, 0.02, 0.04]))
        _checar('trechos à mão', lambda: _liga(0, 1, 1, 0, 1) == [1, 4])
        _checar('o limiar dispara em falso mais de 5 vezes na semana', lambda: resultado['limiar']['falsos'] > 5)
        _checar('o burn rate não tem alarme falso e pega os dois incidentes',
                lambda: resultado['burn_rate']['falsos'] == 0
                and all(resultado['burn_rate']['atraso'][nome] is not None for nome in INCIDENTES))
        _checar('e pega o rápido em menos de 15 minutos', lambda: resultado['burn_rate']['atraso']['rapido'] < 15)
        _checar('taxa_janela confere com minutos de volumes diferentes e com uma janela vazia',
                lambda: np.allclose(_janela([10, 190, 0, 0], [5, 1, 0, 0], 2), [0.5, 0.03, 1 / 190, 0]))
        _checar('disparos confere com o alerta ligado no minuto 0 e com ele sempre desligado',
                lambda: _liga(1, 1, 0, 1) == [0, 3] and _liga(0, 0, 0) == [])
        _checar('resultado confere',
                lambda: _alerta_confere('limiar', ${esperadoDe(medidas.alertas.limiar)})
                and _alerta_confere('burn_rate', ${esperadoDe(medidas.alertas.burnRate)}))
      `,
    },
    {
      titulo: 'Feedback raro e um juiz numa amostra',
      enunciado: html`
        <p>
          Com que frequência o assistente responde mal? <code>DADOS</code> leva cada versão do prompt, <code>'v1'</code> e
          <code>'v2'</code>, a um par de arrays com 20.000 interações. O primeiro diz se ela falhou (1) ou não (0), uma
          verdade que em produção ninguém vê. O segundo é o feedback: 1 para 👍, −1 para 👎 e 0 para quem não clicou.
        </p>
        <p>
          Há também um juiz LLM, simulado. <code>juiz(falha, semente)</code> devolve um array de vereditos, com 1 para
          "falhou". Ele pega 85% das falhas (<code>SENSIBILIDADE</code>) e absolve 95% dos acertos
          (<code>ESPECIFICIDADE</code>). Crie, com as frações de 0 a 1:
        </p>
        <ul>
          <li>
            <strong><code>pelo_feedback</code></strong>: um dicionário versão → fração de 👎 entre as interações com clique;
          </li>
          <li><strong><code>cobertura</code></strong>: a fração das interações da v1 que tiveram clique;</li>
          <li>
            <strong><code>corrigir(p_obs)</code></strong>: a correção de Rogan e Gladen, (<code>p_obs</code> +
            especificidade − 1) ÷ (sensibilidade + especificidade − 1);
          </li>
          <li>
            <strong><code>pelo_juiz</code></strong>: versão → <code>{'bruta': …, 'corrigida': …}</code>. A bruta é a média
            dos vereditos nas 1.000 primeiras interações, com o nome da versão como semente. A corrigida é
            <code>corrigir</code> dela;
          </li>
          <li><strong><code>real</code></strong>: versão → fração de falhas nas 20.000 interações.</li>
        </ul>
      `,
      ...continuar(
        py`
          DADOS = {versao: interacoes(versao) for versao in ('v1', 'v2')}
        `,
        py`
          def corrigir(p_obs):
              return (p_obs + ESPECIFICIDADE - 1) / (SENSIBILIDADE + ESPECIFICIDADE - 1)

          pelo_feedback, pelo_juiz, real = {}, {}, {}
          for versao, (falha, feedback) in DADOS.items():
              pelo_feedback[versao] = float(np.mean(feedback[feedback != 0] == -1))
              bruta = float(juiz(falha[:1000], versao).mean())
              pelo_juiz[versao] = {'bruta': bruta, 'corrigida': corrigir(bruta)}
              real[versao] = float(falha.mean())
              print(f'{versao}: cliques {pelo_feedback[versao]:.3f}, juiz {bruta:.3f}, '
                    f'corrigido {corrigir(bruta):.3f}, real {real[versao]:.3f}')

          cobertura = float(np.mean(DADOS['v1'][1] != 0))
          print(f'interacoes com clique: {cobertura:.3f}')
        `,
      ),
      dica: 'feedback[feedback != 0] separa os cliques, e a média de uma comparação, como np.mean(cliques == -1), já é uma fração.',
      verificacao: py`
        ${REF}
        _dados = {v: _interacoes(v) for v in ('v1', 'v2')}
        _brutas = {v: _juiz(falha[:1000], v).mean() for v, (falha, _) in _dados.items()}
        _checar('corrigir à mão: 0,05 observado vira 0', lambda: _perto(corrigir(0.05), 0))
        _checar('menos de 3% das interações têm clique', lambda: cobertura < 0.03)
        _checar('pelos cliques, a falha parece mais de 2 vezes maior', lambda: pelo_feedback['v1'] > 2 * real['v1'])
        _checar('o juiz corrigido erra a taxa real por menos de 3 pontos',
                lambda: all(abs(pelo_juiz[v]['corrigida'] - real[v]) < 0.03 for v in _dados))
        _checar('o juiz bruto superestima a falha', lambda: all(pelo_juiz[v]['bruta'] > real[v] for v in _dados))
        _checar('corrigir confere: 0,85 observado vira 1', lambda: _perto(corrigir(0.85), 1))
        _checar('pelo_feedback e cobertura conferem',
                lambda: _perto(cobertura, np.mean(_dados['v1'][1] != 0), 5e-4)
                and all(_perto(pelo_feedback[v], np.mean(f[f != 0] == -1), 1e-3) for v, (_, f) in _dados.items()))
        _checar('pelo_juiz confere',
                lambda: all(_perto(pelo_juiz[v]['bruta'], p, 6e-4)
                            and _perto(pelo_juiz[v]['corrigida'], (p - 0.05) / 0.8, 1e-3) for v, p in _brutas.items()))
        _checar('real confere', lambda: all(_perto(real[v], falha.mean(), 6e-4) for v, (falha, _) in _dados.items()))
      `,
    },
    {
      titulo: 'A deriva das perguntas, medida com PSI',
      enunciado: html`
        <p>
          No dia 18 a loja lança um produto, e ninguém avisa você. Dá para perceber só pelas perguntas?
          <code>temas_do_dia(dia)</code> devolve um dicionário tema → número de perguntas, e <code>REF_TEMAS</code> soma os
          dias 1 a 7. O <strong>PSI</strong> (índice de estabilidade da população) mede quanto uma distribuição se afastou
          da referência. Crie:
        </p>
        <ul>
          <li>
            <strong><code>psi(ref, atual)</code></strong>: recebe dois dicionários de contagens. Para cada tema de
            <code>TEMAS</code>, some 0,5 à contagem (um tema ausente conta 0), para nenhuma proporção ser zero. Transforme
            cada lado em proporções que somam 1, p na referência e q no atual, e devolva a soma de (q − p) × ln(q ÷ p);
          </li>
          <li>
            <strong><code>psi_por_dia</code></strong>: um dicionário dia → PSI do dia contra <code>REF_TEMAS</code>, dos
            dias 8 a 30, em ordem;
          </li>
          <li>
            <strong><code>primeiro_alerta</code></strong>: o primeiro dia com PSI acima de 0,2, a regra de bolso para uma
            mudança de verdade;
          </li>
          <li><strong><code>maior_psi_antes</code></strong>: o maior PSI dos dias 8 a 17.</li>
        </ul>
      `,
      ...continuar(
        py`
          REF_TEMAS = {tema: 0 for tema in TEMAS}
          for dia in range(1, 8):
              for tema, perguntas in temas_do_dia(dia).items():
                  REF_TEMAS[tema] += perguntas
        `,
        py`
          def proporcoes(contagens):
              suavizadas = np.array([contagens.get(tema, 0) + 0.5 for tema in TEMAS])
              return suavizadas / suavizadas.sum()

          def psi(ref, atual):
              p, q = proporcoes(ref), proporcoes(atual)
              return float(np.sum((q - p) * np.log(q / p)))

          psi_por_dia = {dia: psi(REF_TEMAS, temas_do_dia(dia)) for dia in range(8, 31)}
          primeiro_alerta = next(dia for dia, valor in psi_por_dia.items() if valor > 0.2)
          maior_psi_antes = max(psi_por_dia[dia] for dia in range(8, 18))
          print({dia: round(valor, 3) for dia, valor in psi_por_dia.items()})
          print(f'primeiro alerta: dia {primeiro_alerta}, maior PSI antes do lancamento: {maior_psi_antes:.4f}')
        `,
      ),
      dica: 'np.array([contagens.get(tema, 0) + 0.5 for tema in TEMAS]), dividido pela própria soma, dá as proporções; np.log é o ln.',
      verificacao: py`
        ${REF}
        def _psi(ref, atual):
            p, q = (np.array([lado.get(tema, 0) + 0.5 for tema in TEMAS]) for lado in (ref, atual))
            p, q = p / p.sum(), q / q.sum()
            return np.sum((q - p) * np.log(q / p))

        _semana = {tema: sum(temas_do_dia(d)[tema] for d in range(1, 8)) for tema in TEMAS}
        _dias = {d: _psi(_semana, temas_do_dia(d)) for d in range(8, 31)}
        _poucas = {'entrega': 6, 'troca': 4}, {'entrega': 9, 'cupom': 11}
        _checar('PSI de uma distribuição com ela mesma é zero', lambda: _perto(psi(_semana, _semana), 0))
        _checar('antes do lançamento, o PSI fica abaixo de 0,02', lambda: maior_psi_antes < 0.02)
        _checar('o alerta vem no máximo 3 dias depois do lançamento (dia 18)', lambda: 18 <= primeiro_alerta <= 21)
        _checar('no fim do mês, o PSI passa de 0,5', lambda: psi_por_dia[30] > 0.5)
        _checar('psi confere em contagens pequenas, com temas ausentes',
                lambda: _perto(psi(*map(dict, _poucas)), _psi(*_poucas), 1e-3))
        _checar('psi_por_dia confere', lambda: all(_perto(psi_por_dia[d], v, 1e-3) for d, v in _dias.items()))
        _checar('primeiro_alerta e maior_psi_antes conferem',
                lambda: primeiro_alerta == min(d for d, v in _dias.items() if v > 0.2)
                and _perto(maior_psi_antes, max(_dias[d] for d in range(8, 18)), 5e-4))
      `,
    },
    {
      titulo: 'O A/B do prompt e o perigo de espiar',
      enunciado: html`
        <p>
          Uma versão nova do prompt está num teste A/B de 14 dias, e a equipe olha o resultado toda manhã. Se parar no
          primeiro dia em que der significativo, quantas vezes vai se enganar? Para saber, use testes A/A: os dois braços
          são iguais, e todo vencedor é um falso positivo.
        </p>
        <p>
          <code>a</code> e <code>b</code> são arrays de 2.000 experimentos × 14 dias, com os atendimentos resolvidos em cada
          braço, já acumulados. <code>n</code> tem os 14 totais acumulados de um braço: 500, 1.000 e assim por diante.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>z_dia(a, b, n)</code></strong>: um array do formato de <code>a</code>, com o z de duas proporções
            de cada experimento em cada dia. Com p = (a + b) ÷ (2n), z = (a ÷ n − b ÷ n) ÷ √(2 · p · (1 − p) ÷ n);
          </li>
          <li>
            <strong><code>fp_no_fim</code></strong>: a fração dos experimentos (de 0 a 1) com |z| > 1,96 no dia 14;
          </li>
          <li><strong><code>fp_espiando</code></strong>: a fração com |z| > 1,96 em pelo menos um dos 14 dias;</li>
          <li>
            <strong><code>z_espiando</code></strong>: o menor limiar entre 1,96; 1,97; …; 3,50 com o qual no máximo 5% dos
            experimentos têm |z| acima dele em algum dia.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          a, b, n = experimentos_aa()
        `,
        py`
          def z_dia(a, b, n):
              p = (a + b) / (2 * n)
              return (a / n - b / n) / np.sqrt(2 * p * (1 - p) / n)

          z = np.abs(z_dia(a, b, n))
          maior_z = z.max(axis=1)
          fp_no_fim = float(np.mean(z[:, -1] > 1.96))
          fp_espiando = float(np.mean(maior_z > 1.96))
          limiares = [centesimos / 100 for centesimos in range(196, 351)]
          z_espiando = next(limiar for limiar in limiares if np.mean(maior_z > limiar) <= 0.05)
          print(f'falsos positivos: {fp_no_fim:.3f} olhando no fim, {fp_espiando:.3f} espiando')
          print(f'limiar para espiar: {z_espiando:.2f}')
        `,
      ),
      dica: 'O numpy estende n a todas as linhas sozinho; np.abs(z).max(axis=1) dá o maior |z| de cada experimento.',
      verificacao: py`
        ${REF}
        import math as _math
        _checar('z à mão',
                lambda: _perto(np.ravel(z_dia(np.array([[360]]), np.array([[340]]), np.array([500])))[0],
                               (0.72 - 0.68) / _math.sqrt(2 * 0.7 * 0.3 / 500)))
        _checar('olhando só no fim, o falso positivo fica perto de 5%', lambda: 0.03 < fp_no_fim < 0.07)
        _checar('espiando todo dia, passa de 15%', lambda: fp_espiando > 0.15)
        _checar('o limiar para espiar sem enganar fica entre 2,4 e 2,8', lambda: 2.4 <= z_espiando <= 2.8)
        _checar('fp_no_fim e fp_espiando conferem',
                lambda: _perto(fp_no_fim, ${medidas.aa.noFim}, 0.0003) and _perto(fp_espiando, ${medidas.aa.espiando}, 0.0011))
        _checar('z_espiando confere', lambda: _perto(z_espiando, ${medidas.aa.limiar}, 0.002))
      `,
    },
  ],
});
