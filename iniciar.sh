#!/usr/bin/env bash
# Abre o curso neste computador. Na primeira vez, com internet, instala e baixa o que falta.
cd "$(dirname "$0")" || exit 1
. ferramentas/instalar.sh
exec node --import tsx interpretador/iniciar.ts
