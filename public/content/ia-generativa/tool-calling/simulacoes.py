"""Os números de dados.ts que o projeto guiado não imprime.

Roda depois do setup e da solução da última etapa do projeto.
"""
from scipy.stats import binomtest

# Válidas, mas com a ferramenta errada, ao fim da etapa 2
erradas = []
for t in T:
    for tentativa in (1, 2):
        chamada = llm_chamar(t, F, tentativa=tentativa)
        if not validar(por_nome[chamada['nome']], chamada['args']):
            if chamada['nome'] != t['ferramenta']:
                erradas.append(chamada['nome'])
            break
print('erradas:', len(erradas), 'com efeito:', sum(n.startswith(('criar', 'cancelar', 'atualizar')) for n in erradas))

# O roteador, quando o usuário chama cada domínio por um sinônimo
SINONIMOS = dict(zip(_DOMINIOS, ['encomenda', 'consumidor', 'boleto', 'inventario', 'envio', 'estorno',
                                 'desconto', 'item', 'ticket', 'plano', 'filial', 'colaborador']))
achadas = certas = 0
for t in T:
    dominio = t['ferramenta'].split('_')[1]
    rota = roteador(t['texto'].replace(dominio, SINONIMOS[dominio]))
    achadas += por_nome[t['ferramenta']] in rota
    certas += llm_chamar(t, rota)['nome'] == t['ferramenta']
print(f'com sinônimos: recall {achadas / len(T):.1%}, acerto {certas / len(T):.1%}')

print('McNemar exato:', binomtest(so_ruim, so_boa + so_ruim).pvalue)


# As mesmas tarefas, com outras 20 sementes do modelo
def acerto(listas, **opcoes):
    return 100 * np.mean([llm_chamar(t, v, **opcoes)['nome'] == t['ferramenta'] for t, v in zip(T, listas)])


com60, ganho_do_roteador, ganho_da_descricao = [], [], []
for semente in range(1, 21):
    vinte = [visiveis_com(t['ferramenta'], 20) for t in T]
    com60.append(acerto([F] * len(T), semente=semente))
    ganho_do_roteador.append(acerto(rotas, semente=semente) - com60[-1])
    ganho_da_descricao.append(acerto(vinte, semente=semente) - acerto(vinte, semente=semente, descricao_boa=False))
for nome, valores in [('com 60', com60), ('roteador', ganho_do_roteador), ('descrição', ganho_da_descricao)]:
    print(f'{nome}: de {min(valores):.1f} a {max(valores):.1f}, média {np.mean(valores):.1f}')
