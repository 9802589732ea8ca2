"""Os números de dados.ts. Roda depois do setup e da solução da última etapa do projeto guiado."""
from sklearn.metrics import roc_auc_score

# O candidato que o mês 9 estragou e o campeão dos meses 5 a 7, no mês 11
X, y = _mes(11, n=2000)
for modelo in (modelo_dos_meses(8, 10), modelo_dos_meses(5, 7)):
    print('AUC', roc_auc_score(y, modelo.decision_function(X)), 'acurácia', acuracia(modelo, 11),
          'diz sim', modelo.predict(X).mean())
print('mês 16', acuracia(modelo_dos_meses(13, 15), 16), acuracia(modelo_dos_meses(10, 12), 16))


def medias_das_janelas(corrompido):
    global MESES
    MESES = [_mes(m, corrompido=corrompido and m == _MES_CORROMPIDO) for m in range(24)]
    return [np.mean([no_mes_seguinte(k, m) for m in range(6, 23)]) for k in JANELAS]


print('janelas com o mês 9 intacto', medias_das_janelas(False))


def no_ultimo_mes(queda=None):
    """Uma política validada que treina só no último mês: um gatilho com essa queda ou, sem ela, o retreino mensal."""
    modelo, referencia, acuracias, retreinos = treinar(*zip(*[dados_do_mes(m) for m in range(3)])), None, [], 0
    for m in range(3, 24):
        acuracias.append(acuracia(modelo, m))
        referencia = referencia or acuracias[-1]
        X, y = dados_do_mes(m)
        if m < 23 and (queda is None or acuracias[-1] < referencia - queda) and validar(X, y):
            modelo, referencia, retreinos = treinar([X], [y]), None, retreinos + 1
    return {'acuracias': acuracias, 'retreinos': retreinos}


for nome, r in [('mensal', no_ultimo_mes()), ('gatilho de 1 ponto', no_ultimo_mes(0.01))]:
    print(f'{nome}, só com o último mês:', round(valor(r)), r['retreinos'])

# Tudo de novo, em 20 outros mundos: mudam os pesos, o drift, o salto e os sorteios
_rng_do_projeto = _rng
rodadas = []
for semente in range(20):
    _rng = lambda *partes: _rng_do_projeto(*partes, semente)
    _BASE, _GIRO, _SALTO = (_rng(nome).randn(_D) for nome in ('w0', 'giro', 'salto'))
    com_erro, intacto = medias_das_janelas(True), medias_das_janelas(False)
    reais = {(p, v is not None): valor(simular(p, v)) for p in resultado for v in (None, validar)}
    vantagem = valor(no_ultimo_mes(0.01)) - valor(no_ultimo_mes())
    rodadas.append({
        'um mês vence, com o mês 9 intacto': np.argmax(intacto) == 0,
        'três meses vencem, com o mês 9 corrompido': np.argmax(com_erro) == 1,
        'o histórico todo perde, com o mês 9 corrompido': np.argmin(com_erro) == 3,
        'o mensal validado vence': max(reais, key=reais.get) == ('mensal', True),
        'só com o último mês, o gatilho de 1 ponto vence o mensal': vantagem > 0,
        'e perde por mais de R$ 100 mil': vantagem < -100_000,
    })
for pergunta in rodadas[0]:
    print(pergunta, sum(r[pergunta] for r in rodadas))
