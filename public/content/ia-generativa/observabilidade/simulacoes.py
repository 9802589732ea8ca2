"""Os números de dados.ts. Roda depois do setup e da solução da última etapa do projeto guiado."""


def espera_media(acelerada=None):
    """A duração média dos traces, com a etapa dada levando a metade do tempo."""
    duracoes = []
    for raiz, *filhos in TRACES:
        def caminho(metade):
            d = [(s['fim'] - s['inicio']) * (0.5 if s['nome'] == metade else 1) for s in filhos]
            return d[0] + max(d[1], d[2]) + sum(d[3:])
        duracoes.append(raiz['fim'] - caminho(None) + caminho(acelerada))
    return np.mean(duracoes)


print('espera', espera_media(), {nome: espera_media() - espera_media(nome) for nome in no_caminho})

limites = np.arange(0, 30.5, 0.5)
somado = sum(np.histogram(v, limites)[0] for v in por_minuto.values())
print('p95 do histograma', np.interp(0.95 * somado.sum(), np.append(0, somado.cumsum()), limites))

# O tema novo com outra suavização
for s in (0.5, 5):
    p, q = (np.array([lado[tema] + s for tema in TEMAS]) for lado in (REF_TEMAS, temas_do_dia(18)))
    p, q = p / p.sum(), q / q.sum()
    print('parcelas do PSI', s, (q - p) * np.log(q / p), np.sum((q - p) * np.log(q / p)))

print('limiar em 20 minutos', avaliar_alerta(taxa_janela(REQS, ERRS, 20) > 0.02))

# Tudo de novo, em 20 outras sementes
_rng_do_projeto = _rng
rodadas = []
for semente in range(20):
    _rng = lambda *partes: _rng_do_projeto(semente, *partes)
    r = {}

    minutos, latencias = np.array(dia_de_requisicoes()).T
    grupos = [latencias[minutos == m] for m in np.unique(minutos)]
    p95s = np.array([np.percentile(g, 95) for g in grupos]) / np.percentile(latencias, 95)
    r['media dos p95'], r['ponderada'] = p95s.mean(), np.average(p95s, weights=[len(g) for g in grupos])

    LAT, ERRO, _ = trafego()
    for nome, amostrar in (('cabeca', cabeca), ('cauda', cauda)):
        r[nome] = resumir(*amostrar(0.05))['taxa_erro_ponderada'] / ERRO.mean() - 1

    mes = mes_de_traces()
    gastos = {}
    for t in mes:
        gastos[t['usuario']] = gastos.get(t['usuario'], 0) + t['custo']
    r['topo'] = sum(sorted(gastos.values())[-math.ceil(0.01 * len(gastos)):]) / sum(gastos.values())
    r['lacos'] = sum(t['custo'] for t in mes if t['geracoes'] > 10) / sum(gastos.values())

    REQS, ERRS = semana_de_erros()
    burn = {w: taxa_janela(REQS, ERRS, w) / (1 - SLO) for w in (5, 30, 60, 360)}
    for nome, ligado in (('limiar', taxa_janela(REQS, ERRS, 5) > 0.02),
                         ('limiar em 20 min', taxa_janela(REQS, ERRS, 20) > 0.02),
                         ('burn', (burn[60] > 14.4) & (burn[5] > 14.4) | (burn[360] > 6) & (burn[30] > 6)),
                         ('sem as curtas', (burn[60] > 14.4) | (burn[360] > 6))):
        alerta = avaliar_alerta(ligado)
        r[f'{nome} falsos'] = alerta['falsos']
        r.update({f'{nome} {incidente}': atraso for incidente, atraso in alerta['atraso'].items()})
        r[f'{nome} desliga'] = np.argmin(ligado[INCIDENTES['rapido'][1]:])

    falhas = {v: interacoes(v)[0] for v in DADOS}
    brutas = {v: juiz(falhas[v][:1000], v).mean() for v in DADOS}
    r['juiz bruto'] = np.mean([brutas[v] - falhas[v].mean() for v in DADOS])
    r['juiz corrigido'] = np.mean([corrigir(brutas[v]) - falhas[v].mean() for v in DADOS])
    r['juiz prefere a v2'] = brutas['v2'] < brutas['v1']

    maior_z = np.abs(z_dia(*experimentos_aa())).max(axis=1)
    r['espiando'], r['com o limiar'] = np.mean(maior_z > 1.96), np.mean(maior_z > z_espiando)
    rodadas.append(r)

for nome in rodadas[0]:
    v = np.array([r[nome] for r in rodadas], dtype=float)
    print(f'{nome}: de {v.min():.3f} a {v.max():.3f}, mediana {np.median(v):.4f}, '
          f'media {v.mean():.4f}, em modulo {np.abs(v).mean():.4f}')
