import { media, soma } from '../../../src/labs/math/comum';
import { tQuantil } from '../../../src/labs/math/estatistica';
import { ajusteLinear } from '../../../src/labs/math/regressao';

/** Horas de estudo e nota de um aluno. */
type Aluno = readonly [horas: number, nota: number];

const ajustar = (alunos: readonly Aluno[]) => ajusteLinear(alunos.map(([x, y]) => ({ x, y })))!;

/** Os três alunos do exemplo resolvido, a reta de mínimos quadrados deles e a nota média. */
export const alunos: Aluno[] = [
  [1, 2],
  [2, 4],
  [3, 5],
];
export const reta = ajustar(alunos);
export const notaPrevista = (horas: number) => reta.a * horas + reta.b;
export const notaMedia = media(alunos.map(([, nota]) => nota));

/** Os trinta alunos dos intervalos de confiança e de predição. */
export const turma: Aluno[] = [
  [0.2, 2.0],
  [0.3, 1.9],
  [0.3, 2.4],
  [1.1, 2.5],
  [1.3, 2.4],
  [1.4, 1.4],
  [1.6, 1.4],
  [2.3, 3.2],
  [2.5, 1.2],
  [3.0, 4.1],
  [3.2, 4.5],
  [3.4, 2.3],
  [4.2, 4.1],
  [4.5, 6.7],
  [4.7, 5.0],
  [5.8, 4.5],
  [5.9, 6.6],
  [6.0, 5.4],
  [6.2, 7.2],
  [7.0, 7.7],
  [7.3, 5.3],
  [7.7, 6.3],
  [8.0, 6.8],
  [8.5, 5.8],
  [8.8, 5.9],
  [9.2, 6.5],
  [9.7, 8.7],
  [9.7, 8.0],
  [9.9, 8.8],
  [9.9, 7.2],
];
export const retaDaTurma = ajustar(turma);
export const notaDaTurma = (horas: number) => retaDaTurma.a * horas + retaDaTurma.b;
export const horasMedias = media(turma.map(([horas]) => horas));
export const variacaoDasHoras = soma(turma.map(([horas]) => (horas - horasMedias) ** 2));
/** O desvio do ruído: a reta já gastou dois dos trinta graus de liberdade. */
export const sigma = Math.sqrt((retaDaTurma.mse * turma.length) / (turma.length - 2));
export const t = tQuantil(0.975, turma.length - 2);

/** A incerteza da reta em `horas`, ao quadrado e medida em σ². */
export const incerteza = (horas: number) => 1 / turma.length + (horas - horasMedias) ** 2 / variacaoDasHoras;
/** Metade da largura de cada intervalo de 95%. */
export const margemDaMedia = (horas: number) => t * sigma * Math.sqrt(incerteza(horas));
export const margemDaPredicao = (horas: number) => t * sigma * Math.sqrt(1 + incerteza(horas));

/** Quanto estudou o aluno novo do exemplo. */
export const HORAS_NOVAS = 9;
