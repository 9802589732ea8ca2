import { saiuPorQuerer } from '../py/relato';
import type { Caso, Checagem, Executar, Julgavel, Veredito } from '../tipos';
import { comparar } from './comparar';

/** Conferir costuma treinar modelos, e isso leva mais que os segundos de um exercício comum. */
export const LIMITE_VERIFICACAO_MS = 30_000;

/** Separa, na saída, o que o programa do estudante imprimiu do que as checagens imprimem. */
const MARCA = '@@VERIFICACAO@@';

/**
 * Roda depois do código do estudante, num espaço de nomes próprio, e confere as variáveis do dele. Uma variável chamada
 * `sum` ou `print` não pode chegar às checagens no lugar da função do Python, mas uma função do estudante que a use ainda
 * precisa dela: então fica onde está, e as checagens chamam as funções do Python por outro nome. Cada resultado começa em
 * linha nova porque a função conferida pode ter imprimido meia linha.
 */
const CONFERENCIA = `
import ast, builtins

def checar(texto, condicao):
    try:
        certo = bool(condicao())
    except Exception:
        certo = False
    print('\\n✔ ' if certo else '\\n✖ ', texto, sep='')

print('\\n${MARCA}')
arvore = ast.parse(checagens)
for no in ast.walk(arvore):
    if isinstance(no, ast.Name) and hasattr(builtins, no.id) and not no.id.startswith('__'):
        espaco['_python_' + no.id] = getattr(builtins, no.id)
        no.id = '_python_' + no.id
espaco['_checar'] = checar
exec(compile(arvore, '<checagens>', 'exec'), espaco)
`;

/** Um texto do JSON é também um texto do Python. */
const comChecagens = (codigo: string, checagens = '') => `${codigo}
import builtins as _embutidos
_embutidos.exec(${JSON.stringify(CONFERENCIA)}, {'espaco': _embutidos.globals(), 'checagens': ${JSON.stringify(checagens)}})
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
  const { stdout, erro, tempoEsgotado } = await executar({
    setup: setupDoCaso(exercicio, exercicio.casos[0]),
    code: comChecagens(codigo, exercicio.verificacao),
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
