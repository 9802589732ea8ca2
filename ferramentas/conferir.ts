import { parseArgs } from 'node:util';
import type { Topico } from '../public/src/tipos';
import { formatar } from '../public/src/ui/dom';
import { conferir, limiteMs, type Resultado } from './conferencia';
import { arquivoDoTopico } from './topicos';

const USO = `Julga os exercícios e os projetos como a página julgaria, no Python deste computador.

  npm run conferir                    todos os tópicos e desafios do catálogo
  npm run conferir -- knn k-means     só estes, estejam ou não no catálogo
  npm run conferir -- knn --saida     mostra também o que cada solução imprime`;

/** Quantas vezes o tempo deste computador leva o Python da página: 2,7 num notebook, e o triplo num celular. */
const CELULAR = 2.7 * 3;

/** Um tópico pedido pelo id é lido direto do arquivo dele: os outros podem estar pela metade. */
async function carregar(id: string): Promise<Topico> {
  const arquivo = arquivoDoTopico(id);
  const { default: topico } = await import(arquivo);
  if (!topico) throw new Error(`o tópico não é o export default de ${arquivo}`);
  return topico;
}

function mostrarTopico(topico: Topico, resultados: Resultado[]): void {
  const certos = resultados.filter((r) => !r.achado).length;
  console.log(`${certos === resultados.length ? '✔' : '✖'} ${topico.id}: ${certos} de ${resultados.length}`);
  for (const { exercicio, programa, achado } of resultados) {
    if (achado) console.log(`    ✖ ${topico.id} · ${exercicio.id} · ${programa}: ${achado}`);
  }
}

/** Cada etapa de um projeto repete o que as anteriores imprimem: dela só se mostra o que é novo. */
function mostrarSaidas(resultados: Resultado[]): void {
  let anterior = '';
  for (const { exercicio, programa, saida } of resultados.filter((r) => r.deveAceitar)) {
    // A stage of a project prints its own lines after those of the earlier stages: if the last
    // output was "a\n" and this one is "a\nb\n", only "b" is shown. An output that doesn't begin
    // with the last one is shown whole.
    const repete = exercicio.modo === 'verificacao' && saida.startsWith(anterior);
    const nova = repete ? saida.slice(anterior.length) : saida;
    console.log(`\n── ${exercicio.id} · ${programa}\n${nova.trimEnd() || '(nada)'}`);
    // Keeps the full output, not the trimmed one, because the next stage repeats all of it.
    anterior = saida;
  }
}

function mostrarDemorados(resultados: Resultado[]): void {
  const porExercicio = new Map<string, Resultado>();
  // With the slowest first, the first result met for an id is that exercise's worst case, and the
  // map keeps the ids in that order for the top ten. The filter makes a new array, so sorting
  // leaves the caller's order alone.
  for (const r of resultados.filter((r) => r.deveAceitar).sort((a, b) => b.segundos - a.segundos)) {
    if (!porExercicio.has(r.exercicio.id)) porExercicio.set(r.exercicio.id, r);
  }
  console.log(`\nOs mais demorados (na página, umas três vezes isto num notebook e oito num celular):`);
  for (const { exercicio, segundos } of [...porExercicio.values()].slice(0, 10)) {
    const limite = limiteMs(exercicio) / 1000;
    // The factor is 8.1, so a limit of 10 s would bring the warning from about 1.24 s on this
    // computer.
    const aviso = segundos * CELULAR > limite ? `  ⚠ num celular, pode passar do limite de ${limite} s` : '';
    console.log(`${formatar(segundos, 1).padStart(7)} s  ${exercicio.id}${aviso}`);
  }
}

const { values: opcoes, positionals: ids } = parseArgs({
  allowPositionals: true,
  options: { saida: { type: 'boolean' }, ajuda: { type: 'boolean', short: 'h' } },
});
if (opcoes.ajuda) {
  console.log(USO);
  process.exit();
}

let falhas = 0;
/**
 * The catalogue is imported only when no id is given, so a broken topic in it can't stop a run on
 * the named ones.
 */
const topicos: Topico[] = ids.length ? [] : (await import('../public/content')).todosTopicosProntos();
for (const id of ids) {
  try {
    topicos.push(await carregar(id));
  } catch (erro) {
    falhas += 1;
    // A failed import can carry a message of many lines: the one containing ERROR is preferred,
    // otherwise the first.
    const linhas = (erro as Error).message.split('\n');
    console.log(`✖ ${id}: ${linhas.find((linha) => linha.includes('ERROR')) ?? linhas[0]}`);
  }
}

const todos: Resultado[] = [];
await conferir(topicos, (topico, resultados) => {
  mostrarTopico(topico, resultados);
  if (opcoes.saida) mostrarSaidas(resultados);
  todos.push(...resultados);
});
if (todos.length) mostrarDemorados(todos);

falhas += todos.filter((r) => r.achado).length;
console.log(`\n${todos.filter((r) => !r.achado).length} passed, ${falhas} failed`);
process.exit(falhas ? 1 : 0);
