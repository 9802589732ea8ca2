/*
 * Tells whether an accuracy gain between two models could be just sampling noise of the test set.
 * Each slider change runs `atualizar`, which rejects impossible combinations, passes the three
 * values to `ruidoMetrica` and rewrites the panel with the standard errors, the figures and a
 * verdict.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { ruidoMetrica } from './math/mlops';
import { aviso, controles, deslizante, explicacao, formula, metricas, paragrafo, porcento } from './pecas';

export function montar(container: HTMLElement): Limpeza {
  const acuracia = deslizante({
    rotulo: 'Acurácia do atual = ',
    min: 0.5,
    max: 0.99,
    passo: 0.01,
    valor: 0.85,
    formato: porcento,
    aoMudar: atualizar,
  });
  const nTeste = deslizante({
    rotulo: 'Exemplos no teste = ',
    min: 100,
    max: 20_000,
    passo: 100,
    valor: 1000,
    formato: (v) => formatar(v, 0),
    aoMudar: atualizar,
  });
  const diferenca = deslizante({
    rotulo: 'Diferença observada = ',
    min: 0.001,
    max: 0.05,
    passo: 0.001,
    valor: 0.01,
    formato: (v) => `${formatar(100 * v, 1)} ponto(s)`,
    aoMudar: atualizar,
  });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🎲 Laboratório: a melhora cabe no ruído?'),
    paragrafo(
      'O modelo novo acertou um pouco mais que o atual no conjunto de teste. Isso é melhora ou sorteio de quais exemplos caíram no teste?',
    ),
    controles(acuracia.elemento, nTeste.elemento, diferenca.elemento),
    painel,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const p = acuracia.valor;
    const n = nTeste.valor;
    // The new model's accuracy cannot exceed 100%: 0.99 + 0.05 = 1.04 is refused. The small
    // tolerance lets through sums meant to be exactly 1 that floating point leaves slightly above
    // it.
    if (p + diferenca.valor > 1 + 1e-9) {
      painel.replaceChildren(
        aviso(
          `O modelo novo teria ${porcento(p + diferenca.valor, 1)} de acurácia, e ela não passa de 100%. Diminua a diferença ou a acurácia do atual.`,
        ),
      );
      // Leaving here keeps the calculation below away from an accuracy above 1.
      return;
    }
    const r = ruidoMetrica({ acuracia: p, nTeste: n, diferenca: diferenca.valor });
    // Turns a fraction into percentage points, so 0.0113 is shown as 1.13.
    const pontos = (fracao: number) => `${formatar(100 * fracao)} pontos`;
    const necessarios = formatar(r.nParaConvencer, 0);

    // At the starting values, √(0.85 × 0.15 ÷ 1000) ≈ 0.0113, and times √2 ≈ 0.0160. A difference
    // of 0.01 is then z ≈ 0.63, far below 1.96, so the lab opens with the warning and not with the
    // success text.
    painel.replaceChildren(
      formula(
        `erro padrão = √(${formatar(p)} × ${formatar(1 - p)} ÷ ${n}) = ${pontos(r.ep)}; da diferença, × √2 = ${pontos(r.epDif)}`,
      ),
      metricas(
        // Com poucos exemplos, a conta passaria de 100%.
        ['Faixa de 95% do atual', r.faixa.map((v) => porcento(Math.min(1, v), 1)).join(' a ')],
        ['z da diferença', formatar(r.z)],
        ['Teste para convencer', necessarios],
      ),
      r.convence
        ? explicacao(
            'A diferença passa de 1,96 erros padrão: dificilmente é sorteio do teste. Ainda confira com outras sementes de treino.',
          )
        : aviso(
            `A diferença fica dentro do ruído. Com o mesmo teste nos dois modelos (comparação pareada), o erro cai; sem isso, seriam precisos uns ${necessarios} exemplos para essa diferença convencer.`,
          ),
    );
  }
}
