"""Os números de dados.ts, que o projeto guiado não imprime.

Roda depois do setup e da solução da última etapa do projeto.
"""
# Outros 20 semestres de cada time: o mesmo gerador, com as sementes 0 a 19 à frente das partes de sempre
original = _rng
semestres = []
for semente in range(20):
    _rng = lambda *partes: original(semente, *partes)
    logs = {time: registro(time) for time in LOGS}
    semestres.append({time: {**metricas(log), **impacto(log), 'pelo_log': falhas_pelo_log(log)}
                      for time, log in logs.items()})
_rng = original

for chave in semestres[0]['fluxo']:
    fluxo, lotes = (np.array([s[time][chave] for s in semestres]) for time in LOGS)
    print(f'{chave}: fluxo de {fluxo.min():.3f} a {fluxo.max():.3f}, lotes de {lotes.min():.3f} a {lotes.max():.3f},',
          f'fluxo menor em {(fluxo < lotes).sum()}')

perdidas = [round(26 * (s['lotes']['taxa_de_falha'] - s['lotes']['pelo_log'])) for s in semestres]
print('a janela de 24 h perde falhas do lotes em', np.count_nonzero(perdidas), 'semestres; no máximo', max(perdidas))

# As mesmas falhas do lotes, cada uma com a demora média que teria no fluxo
demoras = [1 + 0.5 * math.log2(len(e['mudancas']) + 1) for e in LOGS['lotes'] if e['falhou']]
print('horas quebrado por semana no lotes, com o conserto do fluxo:', sum(demoras) / 26)
