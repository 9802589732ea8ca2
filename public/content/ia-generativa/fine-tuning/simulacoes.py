"""As conclusões do projeto guiado em 20 outras sementes.

Roda depois do setup e da solução da última etapa do projeto. Imprime a média, o mínimo e o máximo de cada medida;
numa comparação, a média é a fração das sementes em que ela vale.
"""
_rng_do_projeto = _rng
rodadas = []
for semente in range(20):
    _rng = lambda *partes: _rng_do_projeto(semente, *partes)
    r = {}

    W0, _DELTA = _pesos()
    XV, YV = dados(2000, 'validacao')
    erro_lora = lambda n, posto: erro(np.matmul(*treinar_lora(*dados(n), posto)))
    r['r = 32 erra mais que r = 4'] = erro_lora(300, 32) > erro_lora(300, 4)
    razao = lambda n: (erro(treinar_completo(*dados(n))) - RUIDO ** 2) / (erro_lora(n, 4) - RUIDO ** 2)
    r['completo ÷ LoRA, 40 exemplos'] = razao(40)
    _DELTA = _rng('posto cheio').randn(D, D)
    _DELTA *= math.sqrt(16.25) / np.linalg.norm(_DELTA)  # o mesmo tamanho da mudança de posto 4
    XV, YV = dados(2000, 'validacao')
    r['posto cheio, 320 exemplos: excesso do LoRA'] = erro_lora(320, 4) - RUIDO ** 2
    r['posto cheio, 320 exemplos: excesso do completo'] = erro(treinar_completo(*dados(320))) - RUIDO ** 2

    PRODUCAO = tickets(3000, 'producao')
    for rotulo, lista in [('sem deduplicar', coleta()), ('deduplicando', deduplicar(coleta()))]:
        notas = cenario(lista)
        r[f'otimismo {rotulo}'] = notas['validacao'] - notas['producao']
    resultados = {n: avaliar(tickets(n, 'curva'), PRODUCAO) for n in [100, 200, 500, 2000]}
    for n in [100, 200, 500]:
        r[f'{n} exemplos passam o prompt'] = resultados[n]['acuracia'] > BASE_PROMPT
    r['ganho de 500 a 2000'] = resultados[2000]['acuracia'] - resultados[500]['acuracia']
    limpo, ruidoso = resultados[500], avaliar(com_ruido(tickets(2000, 'curva'), 0.35), PRODUCAO)
    r['queda da acurácia com ruído'] = limpo['acuracia'] - ruidoso['acuracia']
    r['queda do recall de cobrança'] = limpo['recall']['cobranca'] - ruidoso['recall']['cobranca']

    _MU = 0.9 * _rng('classes').randn(_C, _F)
    (XG, YG), (XGV, YGV) = geral(4000, 'treino'), geral(2000, 'validacao')
    (XT, YT), (XTV, YTV) = tarefa(400, 'treino'), tarefa(1000, 'validacao')
    W_BASE, B_BASE = treinar(0 * W_BASE, 0 * B_BASE, XG, YG, 20)
    base_geral = acuracia(W_BASE, B_BASE, XGV, YGV)
    sem, com = medir_ft(XT, YT, 30), medir_ft(*misturar(0.5), 30)
    r['queda do geral sem replay'] = base_geral - sem[0]
    r['queda do geral com replay'] = base_geral - com[0]
    r['ganho da tarefa com replay'] = com[1] - sem[1]

    PROMPTS_TREINO, PROMPTS_TESTE = _prompts(400, 'treino'), _prompts(300, 'teste')
    pares = pares_de_preferencia()
    referencia = medir(np.zeros(2))
    politicas = {alfa: medir(treinar_dpo(pares, 0.5, alfa)) for alfa in [0, 1, 2]}
    for alfa, m in politicas.items():
        r[f'tamanho ÷ referência, alfa {alfa}'] = m['tamanho'] / referencia['tamanho']
    r['R-DPO tem mais qualidade que o DPO'] = politicas[1]['qualidade'] > politicas[0]['qualidade']
    rodadas.append(r)

for medida in rodadas[0]:
    valores = np.array([r[medida] for r in rodadas], dtype=float)
    print(f'{medida}: {valores.mean():.3f} ({valores.min():.3f} a {valores.max():.3f})')
