"""Gera public/data/clientes.csv: os clientes fictícios de um provedor de internet.

    python ferramentas/clientes.py     (numpy 1.26 e pandas 2.2)

As lições citam contagens, taxas e notas de modelos medidas neste arquivo. Depois de mudar algo aqui, rode
`npx vitest run testes/python/dados.test.ts`.
"""

from pathlib import Path

import numpy as np
import pandas as pd

DESTINO = Path(__file__).parents[1] / 'public' / 'data' / 'clientes.csv'

CLIENTES = 1000
# Os primeiros clientes aparecem duas vezes no arquivo, para o estudante achar as linhas duplicadas.
REPETIDOS = 15

# Linhas do arquivo com cada rótulo, já contando as repetidas.
PLANO = {'basico': 425, 'padrao': 382, 'premium': 208}
USA_APP = {'sim': 597, 'nao': 418}
REGIAO = {'sudeste': 411, 'nordeste': 249, 'sul': 149, 'centro-oeste': 116, 'norte': 71}

# Menor e maior mensalidade de cada plano, em reais.
MENSALIDADE = {'basico': (37.41, 80.9), 'padrao': (61.2, 118.9), 'premium': (106.3, 151.72)}

# Chance de 0, 1, 2... chamados em seis meses e atrasos em um ano: quase todos têm poucos, raros têm muitos.
CHAMADOS = [0.68, 0.17, 0.06, 0.03, 0.02, 0.02, 0.012, 0.008]
ATRASOS = [0.79, 0.12, 0.04, 0.03, 0.02]

# Quantos cancelam entre os clientes de até 6 meses, de 7 a 24 e de mais de 24: 266 ao todo.
CANCELAMENTOS = {'nao': [58, 76, 19], 'sim': [47, 57, 9]}

# Com as linhas repetidas, dá 268 cancelamentos. Outra mudaria as notas que as lições citam, mas não a conclusão: a
# regressão logística vence a random forest e o gradient boosting também com todas as sementes de 0 a 19.
SEMENTE = 2267


def gerar(semente):
    sorteio = np.random.RandomState(semente)

    def rotulos(linhas):
        """Um rótulo por cliente; contando em dobro os repetidos, dá as contagens de `linhas`."""
        total = sum(linhas.values())
        repetidos = sorteio.choice(list(linhas), REPETIDOS, p=[n / total for n in linhas.values()])
        outros = [r for r, n in linhas.items() for _ in range(n - 2 * np.sum(repetidos == r))]
        return pd.Series([*repetidos, *sorteio.permutation(outros)])

    # De 1 a 72 meses, com cada vez menos clientes: um quarto tem até 6 e quase um terço, mais de 24.
    restantes = np.linspace(1, np.exp(-72 / 22), CLIENTES, endpoint=False)
    meses = 1 + np.floor(-22 * np.log(restantes))

    clientes = pd.DataFrame({
        'id_cliente': [f'C{n:04}' for n in sorteio.permutation(CLIENTES) + 1],
        'idade': esticar(sorteio.beta(2, 3, CLIENTES), 18, 79).round(),
        'meses_cliente': sorteio.permutation(meses),
        'plano': rotulos(PLANO),
        'mensalidade': sorteio.normal(size=CLIENTES),
        'chamados_suporte': sorteio.choice(len(CHAMADOS), CLIENTES, p=CHAMADOS),
        'atrasos_pagamento': sorteio.choice(len(ATRASOS), CLIENTES, p=ATRASOS),
        'usa_app': rotulos(USA_APP),
        # Faltam rótulos para os últimos 19 clientes: são as células vazias da coluna.
        'regiao': rotulos(REGIAO),
    })
    for plano, faixa in MENSALIDADE.items():
        do_plano = clientes['plano'] == plano
        clientes.loc[do_plano, 'mensalidade'] = esticar(clientes.loc[do_plano, 'mensalidade'], *faixa).round(2)

    # Em cada grupo cancelam os de maior risco. Idade e região ficam de fora: não mudam a chance de cancelar.
    risco = (
        -0.06 * clientes['meses_cliente']
        + 0.55 * clientes['chamados_suporte']
        + 1.0 * clientes['atrasos_pagamento']
        + 0.004 * clientes['mensalidade']
        + sorteio.logistic(size=CLIENTES)
    )
    tempo = np.digitize(clientes['meses_cliente'], [7, 25])
    clientes['cancelou'] = 0
    for (usa_app, faixa), grupo in risco.groupby([clientes['usa_app'], tempo]):
        clientes.loc[grupo.nlargest(CANCELAMENTOS[usa_app][faixa]).index, 'cancelou'] = 1

    # Cada bloco de células vazias divide um cliente com o bloco vizinho: 95 clientes, 3 com duas vazias.
    clientes.loc[[*range(905, 946), 999], 'idade'] = np.nan
    clientes.loc[945:981, 'mensalidade'] = np.nan

    ordem = sorteio.permutation([*range(CLIENTES), *range(REPETIDOS)])
    return clientes.iloc[ordem].astype({'idade': 'Int64', 'meses_cliente': int})


def esticar(valores, minimo, maximo):
    """Leva o menor valor a `minimo` e o maior a `maximo`, mantendo a proporção entre eles."""
    return np.interp(valores, (min(valores), max(valores)), (minimo, maximo))


if __name__ == '__main__':
    gerar(SEMENTE).to_csv(DESTINO, index=False, float_format='%g', lineterminator='\n')
