"""Os números de dados.ts. Roda depois do setup e da solução da última etapa do projeto guiado."""


def com_erros(janela=False, media=False, horas=False):
    """As features do teste com apenas alguns dos erros do serviço reescrito."""
    servico, F = servico_features(*TESTE), features(*TESTE)
    for nome, errada in zip(NOMES, [janela, media, media, horas]):
        if errada:
            F[nome] = servico[nome]
    return F


for erros in [{}, {'janela': True}, {'media': True}, {'horas': True}, {'media': True, 'horas': True}]:
    p = prever(MODELO, com_erros(**erros))
    print(list(erros), f'AUC {roc_auc_score(Y_TESTE, p):.4f}, {(p > LIMIAR).sum() / 15:.1f} alertas por dia,',
          (p[novos] > LIMIAR).sum(), 'sem histórico alertadas')

# O projeto inteiro em vinte outras bases, com as sementes 0 a 19.
bases = []
for semente in range(20):
    _rng = lambda *partes: np.random.RandomState(semente)
    TX_CARTAO, TX_HORA, TX_VALOR, TX_FRAUDE = _gerar()
    CHAVE, ACUM = TX_CARTAO * _BIG + TX_HORA, np.append(0, TX_VALOR.cumsum())
    (TREINO, Y_TREINO), (TESTE, Y_TESTE) = [
        ((TX_CARTAO[m], TX_HORA[m], TX_VALOR[m]), TX_FRAUDE[m])
        for m in [(TX_HORA >= 480) & (TX_HORA < 1080), TX_HORA >= 1080]]

    def montar(ref):
        """O modelo treinado com este instante de referência e as features do teste no mesmo instante."""
        return treinar(features(*TREINO, ref=ref(TREINO[1])), Y_TREINO), features(*TESTE, ref=ref(TESTE[1]))

    def nota(modelo, F):
        return roc_auc_score(Y_TESTE, prever(modelo, F))

    exato, F = montar(lambda t: t)
    vazado, Fv = montar(fim_do_dia)
    certo, Fs = nota(exato, F), servico_features(*TESTE)
    limiar = np.quantile(prever(exato, features(*TREINO)), 0.98)
    base = {
        'vazado offline - certo': nota(vazado, Fv) - certo,
        'vazado servido - certo': nota(vazado, F) - certo,
        'vazado servido - vazado offline': nota(vazado, F) - nota(vazado, Fv),
        'reescrito - certo': nota(exato, Fs) - certo,
        'alertas a mais no reescrito': (prever(exato, Fs) > limiar).sum() / (prever(exato, F) > limiar).sum() - 1,
    }
    sem_historico = np.isnan(F['media_30d'])
    for erros in [['media'], ['horas'], ['media', 'horas'], ['janela', 'media', 'horas']]:
        p = prever(exato, com_erros(**dict.fromkeys(erros, True)))
        base[f'sem histórico alertadas com {erros}'] = (p[sem_historico] > limiar).mean()
    for H in [1, 6, 24]:
        alinhado, Fd = montar(lambda t: ref_de(t, H))
        base[f'{H} h: alinhado - exato'] = nota(alinhado, Fd) - nota(exato, Fd)
        base[f'{H} h: alinhado - certo'] = nota(alinhado, Fd) - certo
    bases.append(base)

for nome in bases[0]:
    v = np.array([base[nome] for base in bases])
    print(f'{nome}: média {v.mean():+.4f}, de {v.min():+.4f} a {v.max():+.4f}, positivo em {(v > 0).sum()}')
