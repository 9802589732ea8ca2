/*
 * Holds the tables of small Python programs and the results expected from them, as plain data with
 * no logic. In the first table the second program of a pair runs after the first and must print
 * what a fresh interpreter would, except for an imported submodule, which stays loaded. In the
 * second table each request is paired with its two outputs and the end of its error. Order matters
 * there: the case about leftover input gives no stdin and only means something after cases that
 * did. Both outputs stop at 1,000,000 characters, but only an excess on standard output counts as
 * an error.
 */
import type { PedidoExecucao } from '../../public/src/tipos';

/**
 * Pares de programas: o primeiro estraga alguma coisa e o segundo imprime como ela está. Valem para o
 * interpretador da página e para o substituto dele.
 */
export const ESTRAGOS: [nome: string, antes: string, depois: string, saida: string][] = [
  [
    'builtins',
    'import builtins\nbuiltins.print = None\nbuiltins.len = lambda x: 0',
    'print(len("abc"))',
    '3\n',
  ],
  ['saída trocada', 'import io, sys\nprint("a", end="")\nsys.stdout = io.StringIO()', 'print("b")', 'b\n'],
  [
    'saída embrulhada',
    'import io, sys\nsys.stdout = io.TextIOWrapper(sys.stdout.buffer, encoding="utf-8")\nprint("a")',
    'print("b")',
    'b\n',
  ],
  ['saída reconfigurada', 'import sys\nsys.stdout.reconfigure(encoding="latin-1")', 'print("ã")', 'ã\n'],
  [
    'objeto que imprime ao morrer',
    'class A:\n    def __del__(self): print("a")\na = A()',
    'print("b")',
    'b\n',
  ],
  [
    'objeto guardado nos builtins, que também imprime ao morrer',
    'import builtins\nclass A:\n    def __del__(self): print("a")\nbuiltins.a = A()',
    'print("b")',
    'b\n',
  ],
  ['saída fechada', 'import sys\nsys.stdout.close()', 'print("b")', 'b\n'],
  [
    'processo copiado',
    'import os\ntry:\n    os.fork()\nexcept Exception:\n    print("sem processos")',
    'print("b")',
    'b\n',
  ],
  ['pasta', 'import os\nos.chdir("/dados")', 'import os\nprint(os.getcwd())', '/home/pyodide\n'],
  [
    'opções de pandas e numpy',
    'import numpy, pandas\npandas.set_option("display.max_rows", 5)\nnumpy.set_printoptions(precision=2)',
    'import numpy, pandas\nprint(pandas.get_option("display.max_rows"), numpy.get_printoptions()["precision"])',
    '60 8\n',
  ],
  [
    'filtros de aviso',
    'import warnings\nwarnings.simplefilter("error")',
    'import warnings\nwarnings.warn("x")\nprint("segue")',
    'segue\n',
  ],
  [
    'recursão',
    'import sys\nsys.setrecursionlimit(60)',
    'import sys\nprint(sys.getrecursionlimit())',
    '1000\n',
  ],
  [
    'nome novo num módulo',
    'import math\nmath.tau2 = 1',
    'import math\nprint(hasattr(math, "tau2"))',
    'False\n',
  ],
  [
    'submódulo importado, que fica',
    'import sklearn.ensemble',
    'import sklearn\nprint(sklearn.ensemble.__name__)',
    'sklearn.ensemble\n',
  ],
  [
    'arquivo de dados',
    'import os\nos.remove("/dados/titanic.csv")\nopen("/dados/titanic.csv", "w").close()',
    'print(len(open("/dados/titanic.csv").readline()) > 5)',
    'True\n',
  ],
  ['variáveis', 'x = 1', 'print("x" in globals(), __name__)', 'False __main__\n'],
];

/**
 * Reaches /dados through many different Python calls: open, rename, copy, glob, listing, size,
 * absolute path and current folder. An interpreter that keeps the folder somewhere else must
 * translate the path on the way in and again on the way out, and whatever is printed shows whether
 * it did. The pattern t*s.txt matches tres.txt but not titanic.csv. Changing folder comes after
 * the absolute paths were tried, so that abspath('x') depends on it. Both files are removed at the
 * end, which cleans up the folder and also makes the last removal fail on purpose.
 */
const CAMINHOS = `
import glob, os, shutil
from pathlib import Path
with open('/dados/um.txt', 'w') as arquivo:
    arquivo.write('ok')
Path('/dados/um.txt').rename('/dados/dois.txt')
shutil.copy2('/dados/dois.txt', '/dados/tres.txt')
print(arquivo.name, Path('/dados/tres.txt').read_text(), glob.glob('/dados/t*s.txt'))
print(os.path.exists('/dados/um.txt'), os.path.getsize('/dados/dois.txt'))
os.chdir('/dados')
print(os.path.abspath('x'), Path.cwd(), [str(p) for p in Path('/dados').iterdir() if 'tres' in p.name])
for nome in ['dois.txt', 'tres.txt']:
    os.remove(nome)
try:
    os.remove('/dados/tres.txt')
except FileNotFoundError as erro:
    print(erro.filename)
`;
/**
 * First line: the file object keeps the name it was opened with even after the rename, the copy
 * contains ok, and glob finds only that copy. Second line: um.txt no longer exists because it was
 * renamed, and dois.txt has 2 bytes, the length of ok. Third line: a relative name resolves
 * against the new current folder, and the listing is filtered to tres because /dados also holds
 * the course's data. Last line: the exception too must name the path the program used, not the
 * real location on disk.
 */
const CAMINHOS_IMPRESSOS = `/dados/um.txt ok ['/dados/tres.txt']
False 2
/dados/x /dados ['/dados/tres.txt']
/dados/tres.txt
`;

/** O que um programa devolve; do erro, só como ele acaba. */
export const RESULTADOS: [
  nome: string,
  pedido: PedidoExecucao,
  resultado: [stdout: string, stderr: string, erro: string],
][] = [
  [
    'as duas saídas',
    { code: 'import sys\nprint("ação")\nprint("cuidado", file=sys.stderr)' },
    ['ação\n', 'cuidado\n', ''],
  ],
  [
    'uma letra em dois pedaços',
    {
      code: 'import sys\nfor b in "é€".encode():\n    sys.stdout.buffer.write(bytes([b]))\n    sys.stdout.flush()',
    },
    ['é€', '', ''],
  ],
  [
    'o que saiu antes do erro',
    { setup: 'x = 0', code: 'print(x)\n1 / x' },
    ['0\n', '', '  File "<exec>", line 2, in <module>\nZeroDivisionError: division by zero\n'],
  ],
  [
    'erro com a saída de erros trocada',
    { code: 'import io, sys\nsys.stderr = io.StringIO()\n1 / 0' },
    ['', '', 'ZeroDivisionError: division by zero\n'],
  ],
  [
    'avisos demais, que não são um erro',
    { code: 'import sys\nprint("a" * 2_000_000, file=sys.stderr)\nprint(1)' },
    ['1\n', 'a'.repeat(1_000_000), ''],
  ],
  ['erro de sintaxe', { code: 'print(1)\nx = = 1' }, ['', '', 'SyntaxError: invalid syntax\n']],
  ['setup com erro', { setup: 'y', code: 'print(1)' }, ['', '', "NameError: name 'y' is not defined\n"]],
  [
    'entrada que acaba',
    { code: 'print(input())\ninput()', stdin: 'a b\n' },
    ['a b\n', '', 'EOFError: EOF when reading a line\n'],
  ],
  [
    'entrada lida em bytes',
    { code: 'import sys\nprint(sys.stdin.buffer.read().decode())', stdin: 'é 1\n2' },
    ['é 1\n2\n', '', ''],
  ],
  [
    'entrada embrulhada de novo',
    {
      code: 'import io, sys\nsys.stdin = io.TextIOWrapper(sys.stdin.buffer, encoding="utf-8")\nprint(input())',
      stdin: 'é',
    },
    ['é\n', '', ''],
  ],
  ['entrada lida com open(0)', { code: 'print(open(0).read())', stdin: 'é 1\n2' }, ['é 1\n2\n', '', '']],
  [
    'arquivo aberto pelos nomes dos parâmetros',
    { code: 'print(open(file="/dados/titanic.csv", mode="r").mode)' },
    ['r\n', '', ''],
  ],
  ['entrada que sobrou de outro', { code: 'input()' }, ['', '', 'EOFError: EOF when reading a line\n']],
  ['exit()', { code: 'print(1)\nexit()' }, ['1\n', '', 'SystemExit: None\n']],
  [
    'outro processo',
    { code: 'import subprocess\nsubprocess.Popen(["sleep", "60"], start_new_session=True)' },
    ['', '', 'does not support processes.\n'],
  ],
  ['await solto', { code: 'import asyncio\nawait asyncio.sleep(0)\nprint(1)' }, ['1\n', '', '']],
  ['os caminhos de /dados', { code: CAMINHOS }, [CAMINHOS_IMPRESSOS, '', '']],
  [
    'saída demais',
    { code: 'for _ in range(100):\n    print("a" * 100_000)\nexit()' },
    [
      `${'a'.repeat(100_000)}\n`.repeat(10).slice(0, 1_000_000),
      '',
      'O programa imprimiu mais de 1 MB; o resto da saída foi descartado.',
    ],
  ],
];
