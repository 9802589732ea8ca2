"""As simulações que só o artigo cita. Continuam o projeto guiado: rode-as depois do setup e da solução da última etapa."""

RECEITAS = {
    'grande': {},
    'pequena': {},
    'dropout 0.2': {'p': 0.2, 'dropout': dropout},
    'dropout 0.5': {'p': 0.5, 'dropout': dropout},
    'wd 0.3': {'wd': 0.3},
    'wd 1.0': {'wd': 1.0},
    'wd 10.0': {'wd': 10.0},
    'parada antecipada': {},
    'aumento ruido': {'aumentar': com_ruido},
    'aumento espelho': {'aumentar': espelho},
    'wd 0.01': {'wd': 0.01},
    'dropout 0.5 e wd 1.0': {'p': 0.5, 'dropout': dropout, 'wd': 1.0},
    '800 pontos': {},
}


def repetir(nome, s, troca=0.15, paciencia=20):
    """Uma receita com outro treino, outra validação, outros pesos iniciais e outros sorteios."""
    X, y = luas(800 if nome == '800 pontos' else 80, semente=1000 + s, troca=troca)
    rede = iniciar([2, 4, 1] if nome == 'pequena' else [2, 32, 32, 1], s)
    if nome != 'parada antecipada':
        treinar(rede, X, y, 200, lr=0.02, semente=s, **RECEITAS[nome])
        return rede, 200
    Xv, yv = luas(300, semente=2000 + s)
    parada = Parada(paciencia)
    h = treinar(rede, X, y, 200, lr=0.02, Xv=Xv, yv=yv, ao_fim=parada)
    return parada.melhor_rede, len(h['treino'])


NOVOS = [luas(5000, semente=3000 + s) for s in range(20)]

for troca, nomes in [(0.15, RECEITAS), (0.0, ['grande', 'dropout 0.5', 'wd 1.0', 'parada antecipada', 'aumento ruido'])]:
    print(f'Vinte repetições, troca = {troca}: acurácia (média e desvio), perda e vitórias sobre a grande em acurácia')
    redes = {nome: [repetir(nome, s, troca)[0] for s in range(20)] for nome in nomes}
    notas = {nome: np.array([(acuracia(rede, *d), perda(rede, *d)) for rede, d in zip(lista, NOVOS)])
             for nome, lista in redes.items()}
    for nome, n in notas.items():
        print(nome, *np.round([n[:, 0].mean(), n[:, 0].std(ddof=1), n[:, 1].mean()], 3),
              np.sum(n[:, 0] > notas['grande'][:, 0]))
    if troca:
        print('A verdade das dez receitas, quando se escolhe pela perda ou pela acurácia de validação, e os excessos')
        linhas = []
        for s in range(20):
            dez, Xv_yv = [redes[nome][s] for nome in MODELOS], luas(300, semente=2000 + s)
            certas = np.array([notas[nome][s, 0] for nome in MODELOS])
            por_perda = np.argmin([perda(rede, *Xv_yv) for rede in dez])
            por_acuracia = np.argmax([acuracia(rede, *Xv_yv) for rede in dez])
            testes = [luas(200, semente=10_000 + 40 * s + k) for k in range(40)]
            acertos = np.array([[acuracia(rede, *teste) for rede in dez] for teste in testes])
            excessos = acertos - certas
            linhas.append([certas[por_perda], certas[por_acuracia], excessos[:, por_perda].mean(),
                           excessos[np.arange(40), acertos.argmax(axis=1)].mean()])
        linhas = np.array(linhas)
        print(linhas.mean(axis=0).round(4), np.sum(linhas[:, 3] > linhas[:, 2]))

print('Paciência: épocas treinadas e perda em dados novos, na média das vinte repetições')
for paciencia in (1, 5, 20, 200):
    treinos = [repetir('parada antecipada', s, paciencia=paciencia) for s in range(20)]
    print(paciencia, np.mean([epocas for _, epocas in treinos]),
          round(np.mean([perda(rede, *d) for (rede, _), d in zip(treinos, NOVOS)]), 3))

print('Dropout esquecido ligado na rede de p = 0,5: acurácia e fração de respostas que mudam entre duas chamadas')
r = _rng('sem-eval')
respostas = np.array([forward(MODELOS['dropout 0.5'], X_BIG, [dropout((5000, 32), 0.5, r) for _ in range(2)])[-1][:, 0] > 0.5
                      for _ in range(20)])
print(np.mean(respostas == Y_BIG).round(3), np.mean(respostas[1:] != respostas[:-1]).round(3))

print('O teto: a acurácia de quem conhece a densidade das duas luas')
t = np.linspace(0, np.pi, 200)
X, y = luas(100_000, semente=4)
densidades = [sum(np.exp(-((X[:, 0] - a) ** 2 + (X[:, 1] - b) ** 2) / (2 * 0.25 ** 2))
                  for a, b in zip(np.cos(t) + c, np.sin(t) * (1 - 2 * c) + 0.5 * c)) for c in (0, 1)]
print(np.mean((densidades[1] > densidades[0]) == y).round(3))
