"""Os números de dados.ts. Roda depois do setup e da solução da última etapa do projeto guiado."""
from scipy.stats import binom


def z_dos_erros(erros_c, n_c, erros_k, n_k):
    p = (erros_c + erros_k) / (n_c + n_k)
    with np.errstate(invalid='ignore', divide='ignore'):
        return (erros_c / n_c - erros_k / n_k) / np.sqrt(p * (1 - p) * (1 / n_c + 1 / n_k))


def ja_caiu(f, taxa, minutos):
    """A chance exata de o canário ter caído até cada minuto."""
    c = round(TRAFEGO_POR_MIN * f)
    k = TRAFEGO_POR_MIN - c
    erros_c, erros_k = np.arange(250)[:, None], np.arange(1000)[None, :]
    passo_c = binom.pmf(erros_c - erros_c.T, c, taxa)
    passo_k = binom.pmf(erros_k - erros_k.T, k, TAXA_ERRO_BASE)
    de_pe = np.zeros((250, 1000))  # a chance de cada par de contagens, sem ter caído
    de_pe[0, 0] = 1
    caiu = []
    for m in range(1, minutos + 1):
        de_pe = passo_c @ de_pe @ passo_k
        de_pe[z_dos_erros(erros_c, m * c, erros_k, m * k) > 3] = 0
        caiu.append(1 - de_pe.sum())
    return np.array(caiu)


for f in FRACOES:
    com_bug, sem_bug = ja_caiu(f, 0.015, 60), ja_caiu(f, TAXA_ERRO_BASE, 239)
    print('canário', f, 'mediana', np.argmax(com_bug >= 0.5) + 1, 'até 30 min', com_bug[29],
          'grave no minuto 1', ja_caiu(f, 0.3, 1)[0], 'sem bug', sem_bug[-1], 'sem bug até 30 min', sem_bug[29])
print('1 erro em 6 contra 3 em 594', z_dos_erros(1, 6, 3, 594))

# A chance exata de cair em cada estágio da rampa: soma sobre todos os pares de contagens de erros
erros_c, erros_k = np.meshgrid(np.arange(600), np.arange(600))
for taxa, duracao in [(0.005, 30), (0.008, 30), (0.015, 30), (0.008, 120)]:
    de_pe, quedas = 1, []
    for f in ESTAGIOS[:-1]:
        n_c = round(TRAFEGO_POR_MIN * f) * duracao
        n_k = TRAFEGO_POR_MIN * duracao - n_c
        chances = binom.pmf(erros_c, n_c, taxa) * binom.pmf(erros_k, n_k, TAXA_ERRO_BASE)
        quedas.append(de_pe * chances[z_dos_erros(erros_c, n_c, erros_k, n_k) > 3].sum())
        de_pe -= quedas[-1]
    print('rampa', taxa, duracao, np.round(quedas, 4), 'completa', round(de_pe, 5))

print('A/A', {analise: falsos_positivos(analise, 5000) for analise in fp})



def abc_encerrado(n):
    """As conversões perdidas e o tráfego na melhor, se o teste acaba com n usuários por versão. No empate, fica a primeira."""
    pmf = [binom.pmf(np.arange(n + 1), n, taxa) for taxa in TAXAS]
    ate = [np.cumsum(p) for p in pmf]
    antes = [a - p for a, p in zip(ate, pmf)]
    vence = np.array([(pmf[0] * ate[1] * ate[2]).sum(), (pmf[1] * antes[0] * ate[2]).sum(),
                      (pmf[2] * antes[0] * antes[1]).sum()])
    trafego = (n + (60_000 - 3 * n) * vence) / 60_000
    return 60_000 * trafego @ (TAXAS.max() - TAXAS), trafego[2]


print('A/B/C encerrado', abc_encerrado(5000))
print('no tamanho que perde menos', min((abc_encerrado(n)[0], n) for n in range(500, 10_001, 100)))

# O bandit em 300 sementes
trafegos = np.array([simular('thompson', s)['trafego'] for s in range(300)])
perdidas = 60_000 * trafegos @ (TAXAS.max() - TAXAS)
print('bandit: média', perdidas.mean(), 'pior que o fixo', (perdidas > 501).sum(),
      'percentis 5 e 95', np.percentile(perdidas, [5, 95]))
