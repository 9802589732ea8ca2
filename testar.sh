#!/usr/bin/env bash
# Confere tudo: tipos, forma, construção, testes e conteúdo. Instala antes o que faltar.
cd "$(dirname "$0")" || exit 1
. ferramentas/instalar.sh
exec node --import tsx ferramentas/testar.ts
