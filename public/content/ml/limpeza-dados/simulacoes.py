"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

import numpy as np
from sklearn.ensemble import HistGradientBoostingClassifier
from sklearn.experimental import enable_iterative_imputer  # noqa: F401
from sklearn.impute import IterativeImputer, SimpleImputer
from sklearn.linear_model import LogisticRegression
from sklearn.model_selection import cross_val_score
from sklearn.pipeline import make_pipeline
from sklearn.preprocessing import scale


def apagar(r, tendencia, fracao):
    """Marca essa fração das linhas, mais entre as de maior tendência."""
    sorteio = tendencia + r.logistic(size=len(tendencia))
    return sorteio > np.quantile(sorteio, 1 - fracao)


r = np.random.RandomState(0)
idade = r.uniform(20, 65, 100_000)
renda = (1500 + 90 * idade) * r.lognormal(-0.06, 0.35, 100_000)
print(f'Renda média {renda.mean():.0f}; casos completos e regressão na idade:')
for nome, tendencia in [('MCAR', 0 * idade), ('MAR', -1.5 * scale(idade)), ('MNAR', 1.5 * scale(renda))]:
    falta = apagar(r, tendencia, 0.3)
    prevista = np.where(falta, np.polyval(np.polyfit(idade[~falta], renda[~falta], 1), idade), renda)
    print(nome, renda[~falta].mean().round(), prevista.mean().round())
    if nome == 'MCAR':
        com_media = np.where(falta, renda[~falta].mean(), renda)
        rs = np.corrcoef([idade, renda, com_media, prevista])[0]
        print('  desvio com a média, r com a média e r com a regressão, sobre os verdadeiros:',
              np.round([com_media.std() / renda.std(), rs[2] / rs[1], rs[3] / rs[1]], 3))

notas, vieses, muitas = [], [], []
for s in range(20):
    r = np.random.RandomState(s)
    X = r.multivariate_normal([0, 0, 0], [[1, 0.5, 0.4], [0.5, 1, 0.2], [0.4, 0.2, 1]], 4000)
    y = r.rand(4000) < 1 / (1 + np.exp(1.2 + 0.8 * X[:, 0] - 0.2 * X[:, 2]))
    falta = apagar(r, -X[:, 0], 0.25)
    F = X.copy()
    F[falta, 0] = np.nan
    imputadores = [SimpleImputer(strategy='median'), SimpleImputer(strategy='median', add_indicator=True),
                   IterativeImputer(), IterativeImputer(add_indicator=True)]
    casos = [(LogisticRegression(), X), *[(make_pipeline(i, LogisticRegression()), F) for i in imputadores],
             (HistGradientBoostingClassifier(max_depth=2, max_iter=40, random_state=0), F)]
    notas.append([cross_val_score(m, Z, y, scoring='roc_auc').mean() for m, Z in casos])
    vieses.append([(i.fit_transform(F) - X)[falta, 0].mean() for i in imputadores[::2]])
    falta = apagar(r, -X[:, 0], 0.65)
    F = X.copy()
    F[falta, 0] = np.nan
    casos = [(make_pipeline(imputadores[1], LogisticRegression()), F), (LogisticRegression(), np.c_[falta, X[:, 1:]])]
    muitas.append([cross_val_score(m, Z, y, scoring='roc_auc').mean() for m, Z in casos])
print('AUC das imputações:', np.mean(notas, axis=0).round(3), 'viés, em desvios:', np.mean(vieses, axis=0).round(2))
print('com 65% de faltas, mediana com indicador e só o indicador:', np.mean(muitas, axis=0).round(3))
