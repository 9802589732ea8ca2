"""Os números de dados.ts que o projeto guiado não imprime.

Roda depois do setup e da solução da última etapa do projeto.
"""
def floresta(semente, profundidade=6):
    return RandomForestClassifier(n_estimators=30, max_depth=profundidade, random_state=semente)

# O ruído das sementes, medido com muito mais que 20
print('desvio com 400 sementes:', np.std([rodar(X, y, semente) for semente in range(400)]).round(4))

# O ganho da coluna em clientes que nenhum modelo viu: mais 14 sorteios do mesmo gerador, 50.400 clientes
original = _rng
outros = []
for lote in range(14):
    _rng = lambda *_: original('outros', lote)
    outros += clientes(3600)
_rng = original
Xo, yo = matriz(outros, COLUNAS)
fora = []
for semente in range(20):
    Xt, _, yt, _ = train_test_split(X2, y2, test_size=0.3, random_state=semente, stratify=y2)
    sem, com = (floresta(semente).fit(Xt[:, :k], yt).score(Xo[:, :k], yo) for k in (5, 6))
    fora.append(com - sem)
print('ganho em', len(outros), 'clientes:', np.mean(fora).round(4), 'o menor:', np.min(fora).round(4))

# A nota no teste antigo de quem treinou com o split refeito e de quem o deixou de fora, com 2.880 linhas cada um
Xt, yt = np.vstack([Xb, Xc]), np.concatenate([yb, yn])
antigo = _rng('split', 3000).permutation(3000)[:600]
ordem = _rng('split', 3600).permutation(3600)
treinos = [ordem[720:], ordem[~np.isin(ordem, antigo)][:2880]]
notas = np.array([[floresta(s).fit(Xt[t], yt[t]).score(Xt[antigo], yt[antigo]) for t in treinos] for s in range(20)])
print('refeito e limpo:', notas.mean(axis=0).round(4), 'menor diferença:', np.min(notas[:, 0] - notas[:, 1]).round(4))

# O split refeito com a mesma semente
teste = train_test_split(np.arange(3000), test_size=0.2, random_state=42)[1]
treino = train_test_split(np.arange(3600), test_size=0.2, random_state=42)[0]
print('migram com a semente 42:', np.isin(teste, treino).mean())

# Quantos clientes novos o modelo aponta como maus pagadores
print('apontados:', modelo.predict(Xc).mean().round(3), 'com a unidade errada:', modelo.predict(Xn).mean().round(3))

# Vinte pares de florestas sem random_state. Só o ponto de partida do gerador global é fixado.
np.random.seed(0)
pares = []
for _ in range(20):
    a, b = (floresta(None, 8).fit(Xb, yb).predict(Xc) for _ in range(2))
    pares.append([(a == yn).mean(), (b == yn).mean(), (a != b).mean()])
pares = np.array(pares).round(3)
print('primeiro par:', pares[0], 'discordam de', pares[:, 2].min(), 'a', pares[:, 2].max())

# A mesma semente, com as linhas de trás para a frente
inversa = floresta(42, 8).fit(Xb[::-1], yb[::-1])
print('discordam com outra ordem:', (inversa.predict(Xc) != modelos_com[0].predict(Xc)).mean().round(3))

print('restos:', {i: int(hashlib.md5(str(i).encode()).hexdigest(), 16) % 100 for i in (1000, 1002)})
