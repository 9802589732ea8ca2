"""As simulações que só o artigo cita. Continuam o projeto guiado: rode-as depois do setup e da solução da última etapa."""


def repetir(s):
    """A disputa inteira, com outras imagens e outros pesos iniciais."""
    def imagens(n, colunas, base):
        return padroes(n, colunas=colunas, lado=10, ruido=0.2, semente=base + s)

    treino, poucas, espalhadas = imagens(600, (0, 2), 1000), imagens(20, (0, 7), 2000), imagens(600, (0, 7), 3000)
    esquerda, direita, todas = imagens(400, (0, 2), 4000), imagens(400, (5, 7), 5000), imagens(400, (0, 7), 6000)
    notas = {}
    for nome, treinar in (('cnn', treinar_cnn), ('mlp', treinar_mlp)):
        P, prever = treinar(*treino, semente=s)
        notas['treino', nome] = acc(prever, *treino)
        notas['teste', nome] = acc(prever, *esquerda)
        notas['deslocado', nome] = acc(prever, *direita)
        notas['poucos', nome] = acc(treinar(*poucas, semente=s)[1], *todas)
        notas['espalhado', nome] = acc(treinar(*espalhadas, semente=s)[1], *todas)
        if nome == 'cnn':
            aprendido = P['W'][P['v'].argmax(), 0]
            notas['cosseno', nome] = cosseno(aprendido, XIS - CRUZ)
            notas['beirada', nome] = acc(prever, *padroes(2000, colunas=(7, 7), lado=10, ruido=0.2, semente=7))
            print('filtro', s, aprendido.round(1).tolist())
    return notas


rodadas = [repetir(s) for s in range(20)]
for chave in sorted(rodadas[0]):
    valores = np.array([notas[chave] for notas in rodadas])
    print(*chave, f'média {valores.mean():.3f}, de {valores.min():.3f} a {valores.max():.3f}')
for cenario in ('teste', 'deslocado', 'poucos', 'espalhado'):
    print(cenario, 'vitórias da CNN:', sum(notas[cenario, 'cnn'] > notas[cenario, 'mlp'] for notas in rodadas))
print('cosseno acima de 0,8:', sum(notas['cosseno', 'cnn'] > 0.8 for notas in rodadas))
print('acima de 99% na beirada:', sum(notas['beirada', 'cnn'] > 0.99 for notas in rodadas))

# A CNN do projeto, com o padrão numa coluna de cada vez.
for coluna in range(8):
    print('coluna', coluna, acc(cnn, *padroes(2000, colunas=(coluna, coluna), lado=10, ruido=0.2, semente=7)))
