/** Mostra o número do processo do Python e o deixa preso numa conta sem fim. */

import { abrirPython } from '../../interpretador/node';

const { executar } = await abrirPython();
const { stdout } = await executar({ code: 'import os\nprint(os.getpid())' });
executar({ code: 'print(9 ** 9 ** 9)', limiteMs: 600_000 });
console.log(stdout);
