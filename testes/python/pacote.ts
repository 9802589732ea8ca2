import { execFileSync } from 'node:child_process';
import { join } from 'node:path';

interface Opcoes {
  /** O Python que compacta os arquivos. */
  python: string;
  pasta: string;
  nome: string;
  versao: string;
  /** O conteúdo de cada arquivo do pacote. */
  modulos: Record<string, string>;
}

const COMPACTAR = `
import json, sys, zipfile
with zipfile.ZipFile(sys.argv[1], 'w') as pacote:
    for nome, conteudo in json.load(sys.stdin).items():
        pacote.writestr(nome, conteudo)
`;

/** Escreve um pacote de Python que se instala como os de verdade e devolve o nome do arquivo. */
export function criarPacote({ python, pasta, nome, versao, modulos }: Opcoes): string {
  const base = `${nome.replace('-', '_')}-${versao}`;
  const arquivo = `${base}-py3-none-any.whl`;
  const conteudos = {
    ...modulos,
    [`${base}.dist-info/METADATA`]: `Metadata-Version: 2.1\nName: ${nome}\nVersion: ${versao}\n`,
    [`${base}.dist-info/WHEEL`]: 'Wheel-Version: 1.0\nRoot-Is-Purelib: true\nTag: py3-none-any\n',
    [`${base}.dist-info/RECORD`]: '',
  };
  execFileSync(python, ['-c', COMPACTAR, join(pasta, arquivo)], { input: JSON.stringify(conteudos) });
  return arquivo;
}
