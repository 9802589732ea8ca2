import { saiuPorQuerer } from '../py/relato';
import type { Caso, Checagem, Executar, Julgavel, Veredito } from '../tipos';
import { comparar } from './comparar';

/** Conferir costuma treinar modelos, e isso leva mais que os segundos de um exercício comum. */
export const LIMITE_VERIFICACAO_MS = 30_000;

/** Separa, na saída, o que o programa do estudante imprimiu do que as checagens imprimem. */
const MARCA = '@@VERIFICACAO@@';

/**
 * Roda depois do código do estudante, num espaço de nomes próprio, e confere as variáveis do dele. Quem escreve `max = 0` ou
 * `stats = {}` não pode tirar a função ou o módulo de quem ainda os usa:
 *
 * - as checagens chamam as funções do Python por outro nome;
 * - antes delas, voltam aos seus nomes as funções do Python, a não ser que o estudante tenha escrito a sua, e o que o preparo
 *   importou: as funções que as checagens chamam ainda os usam;
 * - uma função do estudante pode querer a variável dele: o que falha se repete com os nomes como ele os deixou.
 *
 * Cada resultado começa em linha nova porque a função conferida pode ter imprimido meia linha.
 */
const CONFERENCIA = `
import ast, builtins, types

def do_python(nome):
    return hasattr(builtins, nome) and not nome.startswith('__')

importacoes = [no for no in ast.parse(preparo).body if isinstance(no, (ast.Import, ast.ImportFrom))]
importacoes = compile(ast.Module(importacoes, []), '<preparo>', 'exec')

def devolver_nomes():
    for nome, valor in list(espaco.items()):
        if do_python(nome) and not isinstance(valor, types.FunctionType):
            del espaco[nome]
    exec(importacoes, espaco)

deixados = dict(espaco)
devolver_nomes()
tomados = {nome: valor for nome, valor in deixados.items() if nome not in espaco or espaco[nome] is not valor}

def passa(condicao):
    try:
        return bool(condicao())
    except Exception:
        return False

def passa_com_os_tomados(condicao):
    espaco.update(tomados)
    certo = passa(condicao)
    devolver_nomes()
    return certo

def checar(texto, condicao):
    certo = passa(condicao) or (tomados and passa_com_os_tomados(condicao))
    print('\\n✔ ' if certo else '\\n✖ ', texto, sep='')

print('\\n${MARCA}')
arvore = ast.parse(checagens)
for no in ast.walk(arvore):
    if isinstance(no, ast.Name) and do_python(no.id):
        espaco['_python_' + no.id] = getattr(builtins, no.id)
        no.id = '_python_' + no.id
espaco['_checar'] = checar
for no in arvore.body:
    instrucao = compile(ast.Module([no], []), '<checagens>', 'exec')
    try:
        exec(instrucao, espaco)
    except Exception:
        if not tomados or not passa_com_os_tomados(lambda: exec(instrucao, espaco) is None):
            raise
`;

/** Um texto do JSON é também um texto do Python. */
const comChecagens = (codigo: string, preparo: string, checagens = '') => `${codigo}
import builtins as _embutidos
_embutidos.exec(${JSON.stringify(CONFERENCIA)}, {'espaco': _embutidos.globals(), 'preparo': ${JSON.stringify(preparo)}, 'checagens': ${JSON.stringify(checagens)}})
`;

const SEM_DETALHES = { casoIndice: null, esperado: null, obtido: null, erro: null };

/**
 * Diz se `codigo` resolve o exercício. Só falha, em vez de dar um veredito, quando a solução do próprio
 * exercício não roda.
 */
export function julgar(exercicio: Julgavel, codigo: string, executar: Executar): Promise<Veredito> {
  return exercicio.modo === 'verificacao'
    ? verificar(exercicio, codigo, executar)
    : julgarCasos(exercicio, codigo, executar);
}

/** O que roda antes do código do estudante: o `setup` do exercício e, depois dele, o do caso. */
export function setupDoCaso(exercicio: Julgavel, caso: Caso | undefined): string {
  return `${exercicio.setup}\n${caso?.setup ?? ''}`;
}

async function julgarCasos(exercicio: Julgavel, codigo: string, executar: Executar): Promise<Veredito> {
  for (const [casoIndice, caso] of exercicio.casos.entries()) {
    const entrada = { setup: setupDoCaso(exercicio, caso), stdin: caso.stdin ?? '' };

    let esperado = caso.esperado ?? null;
    if (esperado === null) {
      const r = await executar({ ...entrada, code: exercicio.solucao });
      const falha = r.tempoEsgotado ? 'tempo esgotado' : r.erro;
      if (falha && !saiuPorQuerer(falha))
        throw new Error(`Solução do exercício ${exercicio.id} falhou no caso ${casoIndice}: ${falha}`);
      esperado = r.stdout;
    }

    const { stdout: obtido, erro, tempoEsgotado } = await executar({ ...entrada, code: codigo });
    const detalhes = { ...SEM_DETALHES, casoIndice };
    if (tempoEsgotado) return { ...detalhes, veredito: 'Time Limit' };
    if (erro !== null && !saiuPorQuerer(erro)) {
      return { ...detalhes, veredito: 'Runtime Error', erro, obtido };
    }
    if (!comparar(esperado, obtido, exercicio.tolerancia)) {
      return { ...detalhes, veredito: 'Wrong Answer', esperado, obtido };
    }
  }
  return { ...SEM_DETALHES, veredito: 'Accepted' };
}

async function verificar(exercicio: Julgavel, codigo: string, executar: Executar): Promise<Veredito> {
  const setup = setupDoCaso(exercicio, exercicio.casos[0]);
  const { stdout, erro, tempoEsgotado } = await executar({
    setup,
    code: comChecagens(codigo, setup, exercicio.verificacao),
    limiteMs: LIMITE_VERIFICACAO_MS,
  });
  if (tempoEsgotado) return { ...SEM_DETALHES, veredito: 'Time Limit' };
  // Depois de um `exit()`, mesmo dentro de uma função conferida, faltam checagens.
  const saiu = saiuPorQuerer(erro);
  if (erro !== null && !saiu) return { ...SEM_DETALHES, veredito: 'Runtime Error', erro, obtido: stdout };

  if (saiu || !stdout.includes(MARCA)) {
    return {
      ...SEM_DETALHES,
      veredito: 'Runtime Error',
      erro: 'A verificação não chegou a rodar (o código encerrou antes?).',
      obtido: stdout,
    };
  }
  const checagens = lerChecagens(stdout.slice(stdout.lastIndexOf(MARCA)));
  const aceito = checagens.length > 0 && checagens.every((c) => c.ok);
  return {
    ...SEM_DETALHES,
    veredito: aceito ? 'Accepted' : 'Wrong Answer',
    obtido: antesDasChecagens(stdout),
    checagens,
  };
}

/**
 * O que o programa do estudante imprimiu, sem o que veio das checagens. A última marca é a da conferência: o
 * programa pode ter imprimido outra antes.
 */
export function antesDasChecagens(stdout: string): string {
  const fim = stdout.lastIndexOf(MARCA);
  return fim < 0 ? stdout : stdout.slice(0, fim).replace(/\n$/, '');
}

function lerChecagens(saida: string): Checagem[] {
  return saida
    .split('\n')
    .filter((linha) => /^[✔✖] /.test(linha))
    .map((linha) => ({ ok: linha.startsWith('✔'), texto: linha.slice(2) }));
}
