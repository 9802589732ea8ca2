"""Os números de dados.ts, que o projeto guiado não imprime.

Roda depois do setup e da solução da última etapa do projeto.
"""

# Os limiares calibrados diante de lotes bons que não entraram na calibração
novos = [clientes(500, f'novo{i}') for i in range(1000)]
print('alarmes em 1.000 lotes bons novos:',
      sum(any(d > limiar[c] for c, d in distancias(lote).items()) for lote in novos))

# Bootstrap pareado da renda baixa: os dois modelos nas mesmas reamostras
baixa = TESTE[dict(_mascaras(TESTE))['renda baixa']]
y, p_novo, p_atual = baixa['y'].to_numpy(), arvores_mono.prob(baixa), sem_regiao.prob(baixa)
reamostras = np.random.RandomState(0).randint(0, len(y), (300, len(y)))
diferencas = np.array([roc_auc_score(y[i], p_novo[i]) - roc_auc_score(y[i], p_atual[i]) for i in reamostras])
print('abaixo de zero:', np.mean(diferencas < 0), 'intervalo:', np.percentile(100 * diferencas, [2.5, 97.5]).round(1))


def auc(modelo, df):
    return roc_auc_score(df['y'], modelo.prob(df))


def ganhos_por_fatia(novo, atual, df):
    return {nome: 100 * (a - b) for (nome, _, a), (_, _, b) in zip(fatias(novo, df), fatias(atual, df))}


# Os mesmos modelos em 100 mil clientes novos, onde quase não sobra acaso
muitos = clientes(100_000, 'muitos')
print('em 100 mil:', {nome: round(auc(m, muitos), 4) for nome, m in {'atual': sem_regiao, **candidatos}.items()})
print({nome: round(g, 1) for nome, g in ganhos_por_fatia(arvores_mono, sem_regiao, muitos).items()})
print('com a região, na conta nova:',
      [round(ganhos_por_fatia(com_regiao, sem_regiao, df)['conta nova'], 2) for df in (TESTE, muitos)])
print('AUC do atual por fatia:', {nome: round(a, 3) for nome, _, a in fatias(sem_regiao, muitos)})
alta = muitos[dict(_mascaras(muitos))['renda alta']]
print('desvio padrão da AUC em 750 clientes:',
      np.std([auc(sem_regiao, alta.iloc[750 * i:750 * (i + 1)]) for i in range(33)]).round(3))

# O projeto refeito 20 vezes, com outro treino e outro teste
linhas = []
for s in range(20):
    treino, teste = clientes(4000, f'treino{s}'), clientes(3000, f'teste{s}')
    treino.loc[(treino['y'] == 1) & (_rng('acidente', s).rand(4000) < 0.35), 'regiao'] = 'norte'
    atual, regional = Modelo(SEM_REGIAO).fit(treino), Modelo(COM_REGIAO).fit(treino)
    livre, mono = (Modelo(SEM_REGIAO, 'arvores', monotono).fit(treino) for monotono in (False, True))
    ruido = Modelo(SEM_REGIAO).fit(embaralhado(treino, s))
    linhas.append({
        'sem região - com': 100 * (auc(atual, teste) - auc(regional, teste)),
        'violações': 100 * direcional(livre, teste),
        'monotônicas - livres': 100 * (auc(mono, teste) - auc(livre, teste)),
        'monotônicas - atual': 100 * (auc(mono, teste) - auc(atual, teste)),
        'na renda baixa': ganhos_por_fatia(mono, atual, teste)['renda baixa'],
        'fatias que pioram': len(pioras(mono, atual, teste)),
        'AUC com o bug': auc(ruido, teste),
        'habilidade com o bug': habilidade(ruido, teste, treino['y'].mean()),
        'o bug cai no direcional': int(direcional(ruido, teste) > 0.01),
    })
vinte = pd.DataFrame(linhas)
print(vinte.agg(['min', 'mean', 'max', lambda v: (v > 0).sum()]).T.round(3))
