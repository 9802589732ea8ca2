"""As conclusões do artigo em 20 outras sementes.

Roda depois do setup e da solução da última etapa do projeto guiado e imprime o mínimo e o máximo de cada medida.
"""
faixas = {}
for semente in range(100, 120):
    lat = latencias_modelo(semente=semente)
    for c in (10, 20, 50):
        fim, recusas = lote_com_limite(lat, c, rpm=300)
        faixas.setdefault(f'tempo com {c}', []).append(round(fim))
        faixas.setdefault(f'recusas com {c}', []).append(recusas)

    sem_folga = (np.array(lat) * 2 / np.mean(lat)).tolist()
    for c in (9, 10):
        faixas.setdefault(f'recusas com {c} e média de 2 s', []).append(lote_com_limite(sem_folga, c, rpm=300)[1])

    # Outros números de pedido, para que as falhas ao acaso também mudem
    pedidos = list(enumerate(chegadas(semente=semente), 2000 * semente))
    for nome, (esperas, reserva) in POLITICAS.items():
        atendidos = sum(atender(i, t, esperas, reserva)[0] for i, t in pedidos)
        faixas.setdefault(nome, []).append(atendidos / 20)

    pg = gerar_perguntas(semente=semente)
    ganho = acertos(pg, normalizar) - acertos(pg, str)
    faixas.setdefault('ganho da normalização', []).append(round(100 * ganho, 2))

for nome, valores in faixas.items():
    print(nome, min(valores), max(valores))
