import { normalCdf, normalQuantil } from '../estatistica';

/**
 * Quanto da diferença entre dois modelos cabe no sorteio de quais exemplos caíram no teste. `ep` é o erro padrão
 * de uma acurácia, `epDif` o da diferença entre duas medidas em testes separados, e `nParaConvencer` o tamanho
 * de teste em que a diferença observada sairia do ruído.
 *
 * @example
 * ruidoMetrica({ acuracia: 0.85, nTeste: 1000, diferenca: 0.01 }).convence; // false
 */
export function ruidoMetrica({
  acuracia,
  nTeste,
  diferenca,
}: {
  acuracia: number;
  nTeste: number;
  diferenca: number;
}) {
  const variancia = acuracia * (1 - acuracia);
  const ep = Math.sqrt(variancia / nTeste);
  const epDif = Math.SQRT2 * ep;
  return {
    ep,
    epDif,
    faixa: [acuracia - 1.96 * ep, acuracia + 1.96 * ep] as [number, number],
    z: diferenca / epDif,
    convence: Math.abs(diferenca) > 1.96 * epDif,
    nParaConvencer: Math.ceil((2 * variancia * 1.96 ** 2) / diferenca ** 2),
  };
}

interface Retreino {
  acuracia0: number;
  /** Quanto a acurácia cai por mês desde o último treino. */
  decaimento: number;
  custoRetreino: number;
  /** Quanto vale um ponto de acurácia durante um mês. */
  valorPonto: number;
  meses?: number;
}

/**
 * O que rende um modelo retreinado a cada `k` meses; 0 é nunca. No primeiro mês ele já sai treinado, sem custo.
 *
 * @example
 * valorRetreino({ acuracia0: 0.9, decaimento: 0.01, custoRetreino: 3000, valorPonto: 1000, k: 2 });
 * // { mediaAcuracia: 0.895, retreinos: 11, valor: 2115000 }
 */
export function valorRetreino({
  acuracia0,
  decaimento,
  custoRetreino,
  valorPonto,
  meses = 24,
  k,
}: Retreino & { k: number }) {
  let acuracias = 0;
  let valor = 0;
  let retreinos = 0;
  for (let mes = 0; mes < meses; mes++) {
    const idade = k ? mes % k : mes;
    if (idade === 0 && mes > 0) retreinos++;
    const acuracia = Math.max(0, acuracia0 - decaimento * idade);
    acuracias += acuracia;
    valor += acuracia * 100 * valorPonto;
  }
  return { mediaAcuracia: acuracias / meses, retreinos, valor: valor - retreinos * custoRetreino };
}

/** O valor de cada frequência de retreino e a melhor delas; no empate, a primeira da lista. */
export function melhorFrequencia(params: Retreino, opcoes: readonly number[] = [1, 2, 3, 4, 6, 12, 0]) {
  const tabela = opcoes.map((k) => ({ k, ...valorRetreino({ ...params, k }) }));
  const melhor = tabela.reduce((m, linha) => (linha.valor > m.valor ? linha : m));
  return { tabela, melhor };
}

/**
 * Um portão barra o lote cuja fração de positivos se afasta de `p` mais que `tol`. `falso` é a chance de barrar
 * um lote bom, `deteccao` a de barrar um que mudou `desvio`, e `tolParaAlvo` a tolerância que dá um alarme
 * falso a cada `alvo` lotes.
 *
 * @example
 * alarmeValidacao({ p: 0.35, n: 500, tol: 0.03, desvio: 0.05 }).deteccao; // 0.819…
 */
export function alarmeValidacao({
  p,
  n,
  tol,
  desvio,
  alvo = 365,
}: {
  p: number;
  n: number;
  tol: number;
  desvio: number;
  alvo?: number;
}) {
  const espalhamento = (fracao: number) => Math.sqrt((fracao * (1 - fracao)) / n);
  const dp0 = espalhamento(p);
  const p1 = Math.min(0.999, Math.max(0.001, p + desvio));
  const dp1 = espalhamento(p1);
  return {
    dp0,
    falso: 2 * (1 - normalCdf(tol / dp0)),
    deteccao: 1 - normalCdf((p + tol - p1) / dp1) + normalCdf((p - tol - p1) / dp1),
    tolParaAlvo: normalQuantil(1 - 1 / (2 * alvo)) * dp0,
  };
}

/**
 * O que muda quando cada entrega leva `k` mudanças, cada uma com chance `p` de trazer um defeito. `passos` são
 * as entregas de teste para achar a culpada, dividindo as suspeitas ao meio a cada vez.
 *
 * @example
 * tamanhoLote({ k: 20, p: 0.03 }).falha; // 0.456…
 */
export function tamanhoLote({
  k,
  p,
  mudancasPorSemana = 42,
  horasPorPasso = 0.5,
}: {
  k: number;
  p: number;
  mudancasPorSemana?: number;
  horasPorPasso?: number;
}) {
  const falha = 1 - (1 - p) ** k;
  const entregasPorSemana = mudancasPorSemana / k;
  const falhasPorSemana = entregasPorSemana * falha;
  const passos = Math.ceil(Math.log2(k));
  return {
    falha,
    entregasPorSemana,
    falhasPorSemana,
    passos,
    horasParaAcharCulpada: passos * horasPorPasso,
    // Desfazer uma entrega desfaz tudo o que foi nela.
    mudancasRevertidasPorSemana: falhasPorSemana * k,
    mudancasComDefeitoPorSemana: mudancasPorSemana * p,
  };
}
