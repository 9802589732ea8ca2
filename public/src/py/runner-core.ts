/**
 * O que é preciso para rodar o código do estudante, sem saber de workers: de onde vem o interpretador, como se
 * prepara e como cada execução parte do mesmo estado, sem recarregar nada.
 */

import { INTERPRETADOR_CDN, VERSAO_INTERPRETADOR } from '../configuracao';
import type { PedidoExecucao, ResultadoExecucao } from '../tipos';
import { saiuPorQuerer } from './relato';

/** A pasta do interpretador dentro de `vendor/`. */
export const PASTA_INTERPRETADOR = `pyodide-${VERSAO_INTERPRETADOR}`;

export const PACOTES = ['numpy', 'pandas', 'scikit-learn'];

/** Os arquivos que o código do estudante lê em `/dados/`. */
export const ARQUIVOS_DADOS = ['titanic.csv', 'clientes.csv', 'central-ajuda.json'];

/**
 * Quantos bytes se guardam de cada saída de um programa. É muito mais do que alguém lê. Mais que isso congelaria um
 * celular por vários segundos ao aparecer na tela, e um `while True` com `print` encheria a memória.
 */
export const LIMITE_SAIDA = 1_000_000;

/** O que o curso usa do Pyodide; o substituto dele, que roda no Python do computador, atende igual. */
export interface Interpretador {
  loadPackage(nomes: string[], opcoes: Record<'messageCallback' | 'errorCallback', Avisar>): Promise<unknown>;
  runPythonAsync(codigo: string, opcoes: { globals: ObjetoPython }): Promise<ObjetoPython | null | undefined>;
  /** Um objeto vira um dicionário novo, que serve de espaço de nomes. */
  toPy(valores: Record<string, string>): ObjetoPython;
  setStdout(saida: Saida): void;
  setStderr(saida: Saida): void;
  FS: { mkdirTree(pasta: string): void; writeFile(caminho: string, conteudo: string): void };
}

type Avisar = (mensagem: string) => void;

/** Um valor que vive do lado do Python até ser solto. Números e textos chegam copiados, sem `destroy`. */
export interface ObjetoPython {
  destroy?(): void;
}

export interface Saida {
  /** Recebe um pedaço e diz quantos bytes dele foram aceitos. */
  write(pedaco: Uint8Array): number;
}

export type Carregador = (opcoes: { indexURL: string }) => Promise<Interpretador>;
export type Executor = (pedido: PedidoExecucao) => Promise<Omit<ResultadoExecucao, 'tempoEsgotado'>>;

export interface ArquivoDados {
  nome: string;
  conteudo: string;
}

/** Os nomes por que um computador chama a si mesmo. */
export const LOCAIS = ['localhost', '127.0.0.1', '::1', '[::1]'];

/** Numa página servida pelo próprio computador, a pasta ao lado dela; no site publicado, a CDN. */
export function origemInterpretador(hostname: string, base: string): string {
  if (!LOCAIS.includes(hostname)) return INTERPRETADOR_CDN;
  return new URL(`../../vendor/${PASTA_INTERPRETADOR}/`, base).href;
}

export async function carregarPython(carregador: Carregador, indexURL: string): Promise<Interpretador> {
  const python = await carregador({ indexURL });
  // Um pacote que não chega não faz `loadPackage` falhar: ele só avisa.
  const falhas: string[] = [];
  await python.loadPackage(PACOTES, {
    messageCallback: () => {},
    errorCallback: (mensagem) => falhas.push(mensagem),
  });
  if (falhas.length > 0) throw new Error(falhas.join(' '));
  await rodarAParte(python, RESTAURADOR);
  return python;
}

/** Os arquivos de dados de cada interpretador, para reescrevê-los antes de cada execução. */
const dados = new WeakMap<Interpretador, Map<string, string>>();

export function instalarDados(python: Interpretador, arquivos: ArquivoDados[]) {
  const registro = dados.get(python) ?? new Map<string, string>();
  for (const { nome, conteudo } of arquivos) registro.set(nome, conteudo);
  dados.set(python, registro);
  gravarDados(python);
}

export function gravarDados(python: Interpretador) {
  python.FS.mkdirTree('/dados');
  for (const [nome, conteudo] of dados.get(python) ?? []) python.FS.writeFile(`/dados/${nome}`, conteudo);
}

/**
 * Quem roda os programas, um por vez. Um erro do programa vai no resultado; a promessa só falha quando é o
 * próprio interpretador que não responde mais.
 */
export function criarExecutor(python: Interpretador): Executor {
  return async ({ setup = '', code, stdin = '' }) => {
    await rodarAParte(python, RESTAURACAO);
    gravarDados(python);
    const stdout = criarColetor();
    const stderr = criarColetor();
    python.setStdout(stdout);
    python.setStderr(stderr);
    // Só agora: ao trocar uma saída, o Pyodide abre de novo os três descritores.
    await rodarAParte(python, ENTRADA, { entrada: stdin });

    const espaco = python.toPy({ __name__: '__main__' });
    let erro: string | null = null;
    try {
      if (setup) await rodar(python, setup, espaco);
      await rodar(python, code, espaco);
    } catch (falha) {
      const relato = falha instanceof Error ? falha.message : String(falha);
      erro = relato.trim() ? relato : await refazerRelato(python);
    }
    await rodarAParte(python, DESCARGA);
    espaco.destroy?.();

    if (stdout.cortou() && (erro === null || saiuPorQuerer(erro))) {
      erro = `O programa imprimiu mais de ${LIMITE_SAIDA / 1e6} MB; o resto da saída foi descartado.`;
    }
    return { stdout: stdout.texto(), stderr: stderr.texto(), erro };
  };
}

async function rodar(python: Interpretador, codigo: string, espaco: ObjetoPython) {
  // O valor da última linha ocuparia a memória até o navegador lembrar de soltá-lo.
  (await python.runPythonAsync(codigo, { globals: espaco }))?.destroy?.();
}

/** Roda um trecho num espaço de nomes só dele, que o estudante não vê. */
async function rodarAParte(python: Interpretador, codigo: string, valores: Record<string, string> = {}) {
  const espaco = python.toPy(valores);
  try {
    await rodar(python, codigo, espaco);
  } finally {
    espaco.destroy?.();
  }
}

/** O Pyodide tira o relato de um erro do que sai em `sys.stderr`, e fica sem ele se o programa mexeu ali. */
async function refazerRelato(python: Interpretador): Promise<string> {
  const espaco = python.toPy({});
  const relato: unknown = await python.runPythonAsync(ULTIMO_ERRO, { globals: espaco }).catch(() => null);
  espaco.destroy?.();
  return typeof relato === 'string' && relato ? relato : 'O programa terminou com um erro.';
}

function criarColetor() {
  // Um pedaço pode acabar no meio de uma letra acentuada: o leitor guarda a metade até vir o resto.
  const leitor = new TextDecoder('utf-8', { ignoreBOM: true });
  let texto = '';
  let recebidos = 0;
  return {
    write(pedaco: Uint8Array) {
      const cabem = Math.max(0, LIMITE_SAIDA - recebidos);
      texto += leitor.decode(pedaco.subarray(0, cabem), { stream: true });
      recebidos += pedaco.length;
      return pedaco.length;
    },
    texto: () => texto + leitor.decode(),
    cortou: () => recebidos > LIMITE_SAIDA,
  };
}

const ULTIMO_ERRO = `
import sys, traceback
''.join(traceback.format_exception(sys.last_value))
`;

/** Antes de cada execução. */
const RESTAURACAO = `
from _trevamo_restaurador import restaurar
restaurar()
`;
const ENTRADA = `
from _trevamo_restaurador import receber
receber(entrada.encode(errors='replace'))
`;

/** Depois de cada execução. O programa pode ter trocado as saídas, com algo ainda guardado nas originais. */
const DESCARGA = `
import sys
for nome in ('stdout', 'stderr', '__stdout__', '__stderr__'):
    try:
        getattr(sys, nome).flush()
    except BaseException:
        pass
`;

/** Fotografa o interpretador recém-carregado e registra o módulo que o devolve àquele estado. */
const RESTAURADOR = `
import builtins, collections, functools, gc, io, itertools, json, math, os, random, re, statistics, sys
import tempfile, types, warnings
import numpy, pandas, sklearn
from pandas._config import config as opcoes_pandas
from sklearn import (
    compose, datasets, dummy, linear_model, metrics, model_selection, pipeline, preprocessing, tree
)

# As funções abaixo ficam com os builtins de agora: um programa que troque \`len\` não quebra quem vai
# desfazer a troca.
__builtins__ = dict(vars(builtins))
ModuleType = types.ModuleType

# Sem isto cada linha impressa atravessa sozinha para o JavaScript, o que custa quatro vezes mais.
sys.stdout.reconfigure(line_buffering=False)

modulos = [
    builtins, math, random, statistics, json, itertools, functools, collections, re, io, os, warnings,
    numpy, pandas, sklearn,
]
modulos += [modulo for nome, modulo in sys.modules.items() if re.fullmatch(r'sklearn\\.[^.]+', nome)]
espacos = [(vars(modulo), dict(vars(modulo))) for modulo in modulos]
saidas = {'stdout': sys.stdout, 'stderr': sys.stderr}
ajustes = {
    nome: {ajuste: getattr(saida, ajuste) for ajuste in ('encoding', 'errors', 'line_buffering', 'write_through')}
    for nome, saida in saidas.items()
}
relator = sys.excepthook
recursao = sys.getrecursionlimit()
pasta = os.getcwd()
arquivo_da_entrada = os.path.join(tempfile.gettempdir(), 'entrada')
filtros = [*warnings.filters]
impressao = numpy.get_printoptions()
with warnings.catch_warnings():
    warnings.simplefilter('ignore')
    opcoes = {
        nome: pandas.get_option(nome)
        for nome in opcoes_pandas._registered_options
        if nome not in opcoes_pandas._deprecated_options
    }


def restaurar():
    for atual, original in espacos:
        for nome in atual.keys() - original.keys():
            if not isinstance(atual[nome], ModuleType):
                del atual[nome]
        for nome, valor in original.items():
            if nome not in atual or atual[nome] is not valor:
                atual[nome] = valor
    # O lixo do programa anterior sai antes de as saídas serem conferidas: ao morrer, um objeto dele ainda pode
    # imprimir, ou fechar a saída que embrulhava.
    vars(sys).update(saidas, excepthook=relator)
    for nome in ('last_exc', 'last_type', 'last_value', 'last_traceback'):
        vars(sys).pop(nome, None)
    gc.collect()
    for nome, saida in saidas.items():
        saida = aberta(nome, saida)
        saida.reconfigure(newline='\\n', **ajustes[nome])
        vars(sys).update({nome: saida, f'__{nome}__': saida})
    sys.setrecursionlimit(recursao)
    os.makedirs(pasta, exist_ok=True)
    os.chdir(pasta)
    warnings.filters[:] = filtros
    with warnings.catch_warnings():
        warnings.simplefilter('ignore')
        for nome, valor in opcoes.items():
            try:
                if pandas.get_option(nome) != valor:
                    pandas.set_option(nome, valor)
            except Exception:
                pass
    numpy.set_printoptions(**impressao)


def aberta(nome, saida):
    """A própria saída ou, se um programa a fechou, outra igual: senão nenhum outro imprimiria mais nada."""
    try:
        saida.flush()
    except ValueError:
        descritor = {'stdout': 1, 'stderr': 2}[nome]
        saida = saidas[nome] = io.open(descritor, 'w', encoding='utf-8', closefd=False)
    return saida


def receber(entrada):
    # Também em \`__stdin__\`: se um programa embrulha \`sys.stdin\` de novo, a original, ao morrer, fecharia a dele.
    sys.stdin = sys.__stdin__ = io.TextIOWrapper(io.BytesIO(entrada), encoding='utf-8')
    # E no descritor 0, para quem a lê com \`open(0)\`.
    with open(arquivo_da_entrada, 'wb') as arquivo:
        arquivo.write(entrada)
    descritor = os.open(arquivo_da_entrada, os.O_RDONLY)
    if descritor != 0:  # 0 é o que o sistema dá quando o programa anterior o fechou
        os.dup2(descritor, 0)
        os.close(descritor)


restaurador = types.ModuleType('_trevamo_restaurador')
restaurador.receber = receber
restaurador.restaurar = restaurar
sys.modules['_trevamo_restaurador'] = restaurador

# O que está carregado fica para sempre: fora da coleta de lixo, ela passa a custar quase nada.
gc.collect()
gc.freeze()
`;
