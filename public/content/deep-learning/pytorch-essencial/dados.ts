/**
 * As etapas 6 a 8 do projeto guiado, repetidas com as sementes de 1 a 20 por `simulacoes.py`. `piora` conta as sementes em
 * que o erro baixou a acurácia na validação; `media` e `maior` são os pontos percentuais perdidos.
 */
export const custos = {
  semZerar: { piora: 18, media: 3.75, maior: 12.5 },
  semEmbaralhar: { piora: 20, media: 2.63, maior: 5.25 },
  semEval: { piora: 20, media: 1.38, maior: 2.36 },
};

/** Nas mesmas sementes, os pontos que `shuffle=False` custa em média com a taxa 0,1, e com as linhas fora de ordem. */
export const outrosSemEmbaralhar = { taxaMenor: 0.81, semOrdenar: 0.03 };

/** A mediana do valor absoluto dos logits da validação, nas duas redes da etapa 6. */
export const logitTipico = { zerando: 3.3, semZerar: 35.4 };

/** O exemplo resolvido: cinco passos de SGD em (3w + b − 2)², a partir de w = 1 e b = 0, com a taxa 0,025. */
export function cincoPassos(zerar: boolean) {
  let [w, b, gradW, gradB] = [1, 0, 0, 0];
  return Array.from({ length: 5 }, () => {
    if (zerar) [gradW, gradB] = [0, 0];
    const d = 3 * w + b - 2;
    gradW += 6 * d;
    gradB += 2 * d;
    w -= 0.025 * gradW;
    b -= 0.025 * gradB;
    return { d, gradW };
  });
}
