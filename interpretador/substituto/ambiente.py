"""Monta, na pasta dada, o ambiente de Python do curso: inteiro, ou nada."""

import fcntl
import signal
import subprocess
import sys
import venv
from pathlib import Path
from shutil import rmtree

# As versões que a página carrega. Onde o pip não tem a do scikit-learn, serve a mais nova das parecidas.
PACOTES = ['numpy==1.26.4', 'scipy==1.12.0', 'pandas==2.2.*']
SCIKIT_LEARN = ['scikit-learn==1.4.2', 'scikit-learn<1.7']

pasta = Path(sys.argv[1])
pronto = pasta / 'ambiente'
novo = pasta / 'novo'


def instalar(*pacotes):
    # Sem novas tentativas, um índice fora de alcance custa segundos, não minutos.
    opcoes = '--quiet --no-input --disable-pip-version-check --only-binary :all: --retries 0 --timeout 8'
    pip = [novo / 'bin/python', '-m', 'pip', 'install', *opcoes.split()]
    return subprocess.run([*pip, *pacotes]).returncode == 0


# Sair por uma exceção faz o `subprocess` encerrar também o pip.
signal.signal(signal.SIGTERM, lambda *_: sys.exit(1))
pasta.mkdir(exist_ok=True)
with open(pasta / 'trava', 'w') as trava:
    # Dois processos podem chegar juntos: o segundo espera e encontra tudo pronto.
    fcntl.flock(trava, fcntl.LOCK_EX)
    if not (pronto / 'bin/python').exists():
        rmtree(novo, ignore_errors=True)
        rmtree(pronto, ignore_errors=True)
        venv.create(novo, with_pip=True)
        if not (instalar(*PACOTES) and any(map(instalar, SCIKIT_LEARN))):
            sys.exit(1)
        novo.rename(pronto)
