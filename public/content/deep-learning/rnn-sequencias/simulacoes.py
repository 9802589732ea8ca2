"""As simulações que só o artigo cita. Continuam o projeto guiado: rode-as depois do setup e da solução da última etapa."""


def com_uns(X):
    return np.column_stack([X, np.ones(len(X))])


def erros_no_teste(s):
    """Persistência, regressão, RNN de 200 épocas e RNN de 1.000, com outro ruído e outros pesos iniciais."""
    X, y = janelas(serie_senoide(400, semente=s), 10)
    coef = np.linalg.lstsq(com_uns(X[:CORTE]), y[:CORTE], rcond=None)[0]
    previstos = [X[CORTE:, -1], com_uns(X[CORTE:]) @ coef]
    for epocas in [200, 1000]:
        prever, _ = treinar_recorrente('rnn', X[:CORTE, :, None], y[:CORTE], epocas=epocas, tarefa='regressao', semente=s)
        previstos.append(prever(X[CORTE:, :, None]))
    return [mse(p, y[CORTE:]) for p in previstos]


erros = np.array([erros_no_teste(s) for s in range(20)])
print('Vinte séries: erro médio e em quantas a regressão erra menos')
for nome, coluna in zip(['persistência', 'regressão', 'RNN, 200 épocas', 'RNN, 1.000 épocas'], erros.T):
    print(f'  {nome}: {coluna.mean():.5f}, {np.sum(erros[:, 1] < coluna)}')


def acuracias(s):
    X, y = ordenadas(200, semente=2 * s)
    Xt, yt = ordenadas(400, semente=2 * s + 1)
    coef = np.linalg.lstsq(resumo(X), 2 * y - 1, rcond=None)[0]
    prever, _ = treinar_recorrente('rnn', X, y, epocas=100, lr=0.03, semente=s)
    return np.mean((resumo(Xt) @ coef > 0) == yt), np.mean((prever(Xt) > 0.5) == yt)


notas = np.array([acuracias(s) for s in range(20)])
print('Vinte tarefas de ordem, resumo e RNN: média', notas.mean(axis=0), 'e mínimo', notas.min(axis=0))


def ganho_saturado(rho, s):
    Wh, estado, J = rho * ortogonal(16, s), np.zeros(16), np.eye(16)
    for x in 2 * _rng('outras entradas', s).standard_normal((20, 16)):
        estado = np.tanh(Wh @ estado + x)
        J = np.diag(1 - estado ** 2) @ Wh @ J
    return np.linalg.norm(J, 2)


for rho in [1.0, 1.5]:
    ganhos = [ganho_saturado(rho, s) for s in range(1, 501)]
    print(f'500 ganhos com entradas grandes, ρ = {rho}: mediana {np.median(ganhos):.1e}, maior {max(ganhos):.1e}')
