"""Roda, no Python deste computador, os programas que a página rodaria no dela.

Lê um pedido por linha e responde com outra, em JSON; as formas estão em `pyodide.ts`. Recebe como argumento
quantos bytes guardar de cada saída de um programa.
"""

import _thread
import ast
import builtins
import functools
import inspect
import io
import json
import os
import resource
import shutil
import signal
import subprocess
import sys
import tempfile
import traceback
import types

LIMITE_SAIDA = int(sys.argv[1])

# As pastas que o interpretador da página tem e este computador não: cada uma fica numa pasta temporária.
RAIZ = os.path.realpath(tempfile.mkdtemp(prefix='trevamo-'))
CASA = '/home/pyodide'
PASTAS = {'/dados': RAIZ + '/dados', CASA: RAIZ + '/casa'}

# Módulos que o interpretador da página não traz: um programa que os use tem que falhar aqui também.
AUSENTES = ['curses', 'lzma', 'sqlite3', 'ssl', 'tkinter', 'turtle']

AMBIENTE = {
    'HOME': CASA,
    # Modelos pequenos ficam cem vezes mais lentos quando cada um divide a conta entre todos os núcleos.
    'OMP_NUM_THREADS': '1',
    'OPENBLAS_NUM_THREADS': '1',
    # Como na página, `n_jobs=-1` roda tudo no mesmo processo.
    'JOBLIB_MULTIPROCESSING': '0',
    # Sem estas instruções, que só alguns processadores têm, um empate na ordenação se resolve igual em todos.
    'NPY_DISABLE_CPU_FEATURES': 'AVX512F AVX512CD AVX512_SKX AVX512_CLX AVX512_CNL AVX512_ICL',
}

# O interpretador da página também não passa disto, e assim um programa não derruba o computador.
MEMORIA = 4 * 2**30


def vigiar(programa):
    """Espera a página ir embora e então acaba com o programa, por mais preso que ele esteja.

    Quem abriu este processo segura a outra ponta do descritor 3; ela se fecha mesmo que ele morra de repente.
    """
    os.setpgid(programa, programa)
    os.close(0)
    os.close(1)
    os.read(3, 1)
    os.killpg(programa, signal.SIGKILL)
    os.waitpid(programa, 0)
    shutil.rmtree(RAIZ, ignore_errors=True)


# ---------------------------------------------------------------- as pastas


def trocar_pasta(caminho, trocas):
    if isinstance(caminho, os.PathLike):
        caminho = os.fspath(caminho)
    if isinstance(caminho, str):
        for antes, depois in trocas:
            if caminho == antes or caminho.startswith(antes + '/'):
                return depois + caminho[len(antes) :]
    return caminho


def daqui(caminho):
    return trocar_pasta(caminho, PASTAS.items())


def da_pagina(caminho):
    return trocar_pasta(caminho, [(real, nome) for nome, real in PASTAS.items()])


def com_pastas(funcao):
    """A mesma função, que entende os caminhos da página, também nas mensagens de erro."""

    @functools.wraps(funcao)
    def traduzida(*args, **opcoes):
        try:
            return funcao(*map(daqui, args), **{nome: daqui(valor) for nome, valor in opcoes.items()})
        except OSError as erro:
            for campo in ('filename', 'filename2'):
                if getattr(erro, campo) is not None:
                    setattr(erro, campo, da_pagina(getattr(erro, campo)))
            raise

    return traduzida


def instalar_pastas():
    for pasta in PASTAS.values():
        os.mkdir(pasta)
    os.chdir(PASTAS[CASA])
    sys.path.insert(0, PASTAS[CASA])

    abrir_arquivo = io.open
    pasta_atual = os.getcwd
    for nome in (
        'access chdir chmod getxattr link listdir listxattr lstat mkdir open readlink remove rename replace '
        'rmdir scandir setxattr stat statvfs symlink truncate unlink utime'
    ).split():
        if hasattr(os, nome):
            setattr(os, nome, com_pastas(getattr(os, nome)))
    os.getcwd = lambda: da_pagina(pasta_atual())

    @functools.wraps(abrir_arquivo)
    def abrir(file, mode='r', *args, opener=None, **opcoes):
        if type(file) is int and file in impresso:
            return abrir_saida(file)
        return abrir_arquivo(file, mode, *args, opener=opener or abrir_descritor, **opcoes)

    def abrir_descritor(caminho, modo):
        return os.open(caminho, modo, 0o666)

    io.open = builtins.open = abrir


# ---------------------------------------------------------------- as saídas

# O que o programa escreveu em cada saída, pelo número do descritor.
impresso = {1: bytearray(), 2: bytearray()}


class Saida(io.RawIOBase):
    """Guarda só até pouco mais do limite, para a página saber que houve mais."""

    def __init__(self, guardado):
        self.guardado = guardado

    def writable(self):
        return True

    def write(self, pedaco):
        self.guardado += pedaco[: max(0, LIMITE_SAIDA + 1 - len(self.guardado))]
        return len(pedaco)


def abrir_saida(descritor):
    return io.TextIOWrapper(
        io.BufferedWriter(Saida(impresso[descritor])),
        encoding='utf-8',
        errors='surrogateescape' if descritor == 1 else 'backslashreplace',
    )


def recolher(descritor):
    texto = impresso[descritor].decode('utf-8', 'replace')
    impresso[descritor].clear()
    return texto


# ---------------------------------------------------------------- os programas


def executar(codigo, espaco):
    """Roda o código e devolve o erro dele, ou None."""
    try:
        programa = compile(codigo, '<exec>', 'exec', ast.PyCF_ALLOW_TOP_LEVEL_AWAIT, dont_inherit=True)
        espera = eval(programa, espaco)
        if programa.co_flags & inspect.CO_COROUTINE:
            import asyncio

            asyncio.run(espera)
    except BaseException as erro:
        return {'tipo': type(erro).__name__, 'relato': relatar(erro)}


def relatar(erro):
    """O relato que o Python faria, sem as linhas deste arquivo."""
    relato = traceback.TracebackException.from_exception(erro)
    parte = relato
    while parte:
        parte.stack[:] = [quadro for quadro in parte.stack if quadro.filename != __file__]
        parte = parte.__cause__ or parte.__context__
    return ''.join(relato.format())


def sem_threads(*_):
    raise RuntimeError("can't start new thread")


def atender(entrada, resposta):
    arquivos = {}
    espacos = {}
    trocados = {}
    originais = dict(vars(builtins))
    for linha in entrada:
        pedido = json.loads(linha)
        espacos.update(pedido['novos'])
        for espaco in pedido['soltos']:
            del espacos[espaco]
        for caminho, conteudo in pedido['arquivos'].items():
            arquivos[caminho] = arquivos[caminho] if conteudo is None else conteudo.encode('utf-8', 'replace')
            os.makedirs(os.path.dirname(caminho), exist_ok=True)
            with open(caminho, 'wb') as arquivo:
                arquivo.write(arquivos[caminho])

        # Um programa pode trocar até `len`. A troca vale enquanto ele roda; este laço usa os de fábrica.
        vars(builtins).update(trocados)
        trocados.clear()
        erro = executar(pedido['codigo'], espacos[pedido['espaco']])
        trocados = {nome: valor for nome, valor in vars(builtins).items() if valor is not originais.get(nome)}
        vars(builtins).update(originais)

        resultado = {'stdout': recolher(1), 'stderr': recolher(2), 'erro': erro}
        resposta.write(json.dumps(resultado).encode() + b'\n')
        resposta.flush()


def comecar():
    os.close(3)
    entrada = os.fdopen(os.dup(0), 'rb')
    resposta = os.fdopen(os.dup(1), 'wb')
    nada = os.open(os.devnull, os.O_RDWR)
    os.dup2(nada, 0)
    os.dup2(nada, 1)
    for recurso in (resource.RLIMIT_AS, resource.RLIMIT_FSIZE):
        try:
            resource.setrlimit(recurso, (MEMORIA, MEMORIA))
        except (OSError, ValueError):
            pass  # nem todo sistema aceita os dois limites

    os.environ.update(AMBIENTE)
    tempfile.tempdir = RAIZ
    _thread.start_new_thread = sem_threads
    del os.fork  # a cópia deste processo responderia também aos próximos pedidos
    subprocess._can_fork_exec = False  # como na página; e, com sessão própria, um processo escaparia do vigia
    sys.modules.update(dict.fromkeys(AUSENTES))
    sys.modules['__main__'] = types.ModuleType('__main__')
    sys.argv = ['']
    sys.stdout = sys.__stdout__ = abrir_saida(1)
    sys.stderr = sys.__stderr__ = abrir_saida(2)
    instalar_pastas()
    atender(entrada, resposta)


if programa := os.fork():
    vigiar(programa)
else:
    comecar()
