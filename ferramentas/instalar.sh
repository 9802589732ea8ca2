# Confere o Node.js e instala as dependências quando faltam ou mudaram. Só se usa de dentro de outro script.

parar() {
  echo "$1" >&2
  exit 1
}

case $(pwd -P) in
  *[#?]*) parar "O curso não funciona numa pasta com \"#\" ou \"?\" no caminho: mude-o de $(pwd -P) para outra e tente de novo." ;;
esac
precisa="O curso precisa do Node.js 22.12 ou mais novo (do 20, serve a partir do 20.19)"
if ! command -v node >/dev/null || ! command -v npm >/dev/null; then
  parar "$precisa, com o npm: instale-o de https://nodejs.org e tente de novo."
fi
versao=$(node --version)
IFS=. read -r maior menor _ <<<"${versao#v}"
case $maior in
  20) minimo=19 ;;
  22) minimo=12 ;;
  *) minimo=0 ;;
esac
if [ "$maior" -lt 20 ] || [ "$maior" -eq 21 ] || [ "$menor" -lt "$minimo" ]; then
  parar "$precisa, e este é o $versao: atualize-o em https://nodejs.org e tente de novo."
fi

# O npm escreve este arquivo por último: sem ele, a instalação ficou pela metade. Também ficou se falta a parte nativa
# de quem constrói a página: num Node.js que ela não aceita, o npm a pula sem avisar.
if [ ! -f node_modules/.package-lock.json ] || [ package-lock.json -nt node_modules/.package-lock.json ] ||
  ! compgen -G 'node_modules/@rolldown/binding-*' >/dev/null; then
  echo "Instalando as dependências, só desta vez; pode levar um minuto…"
  # Desistir não é uma falha. Mas o npm sobreviveria ao terminal, e brigaria com o da próxima vez.
  trap 'kill -KILL $! 2>/dev/null; exit 130' INT HUP TERM
  npm ci --no-audit --no-fund >instalacao.log 2>&1 &
  wait $! ||
    parar "Não consegui instalar as dependências: confira a internet e tente de novo (o que o npm disse está em instalacao.log)."
  trap - INT HUP TERM
  echo "Dependências instaladas."
fi
