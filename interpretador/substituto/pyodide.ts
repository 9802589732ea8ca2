/**
 * O substituto do Pyodide onde a CDN não alcança: o mesmo módulo, com a parte da interface que o curso usa, para
 * os programas que o `motor.py` roda no Python deste computador. A página o recebe como `pyodide.mjs`, sozinho:
 * daqui só se importam tipos.
 */

import type { Interpretador, ObjetoPython, Saida } from '../../public/src/py/runner-core';

/** Uma linha para o motor: o código a rodar e o que mudou desde o pedido anterior. */
export interface Pedido {
  codigo: string;
  espaco: number;
  /** Espaços de nomes criados, com os valores que já trazem. */
  novos: [espaco: number, valores: Record<string, string>][];
  soltos: number[];
  /** Arquivos a gravar; `null` repete o conteúdo anterior, que não precisa viajar de novo. */
  arquivos: Record<string, string | null>;
}

export interface Resposta {
  stdout: string;
  stderr: string;
  erro: { tipo: string; relato: string } | null;
}

const semMudancas = (): Pick<Pedido, 'novos' | 'soltos' | 'arquivos'> => ({
  novos: [],
  soltos: [],
  arquivos: {},
});

/** Quem serve este módulo põe aqui o que o deixa abrir o Python. */
const SEGREDO = '%SEGREDO%';

export async function loadPyodide({ indexURL }: { indexURL: string }): Promise<Interpretador> {
  // O processo vive enquanto esta conexão durar, e ela cai sozinha quando o worker ou a página acaba.
  const conexao = new WebSocket(indexURL.replace('http', 'ws') + SEGREDO);
  await new Promise((abrir, falhar) => {
    conexao.onopen = abrir;
    conexao.onerror = () => falhar(new Error('O Python deste computador não começou.'));
  });
  conexao.onclose = () => reportError(new Error('O Python deste computador parou.'));
  return criarInterpretador((pedido) => {
    conexao.send(JSON.stringify(pedido));
    return new Promise((responder) => {
      conexao.onmessage = ({ data }) => responder(JSON.parse(data));
    });
  });
}

export function criarInterpretador(enviar: (pedido: Pedido) => Promise<Resposta>): Interpretador {
  const espacos = new WeakMap<ObjetoPython, number>();
  const gravados = new Map<string, string>();
  const escritor = new TextEncoder();
  let saidas: Partial<Record<'stdout' | 'stderr', Saida>> = {};
  let proximoEspaco = 1;
  let mudancas = semMudancas();

  return {
    // Os pacotes já estão no Python do computador.
    loadPackage: async () => {},
    toPy(valores) {
      const espaco = proximoEspaco++;
      const objeto = { destroy: () => mudancas.soltos.push(espaco) };
      espacos.set(objeto, espaco);
      mudancas.novos.push([espaco, valores]);
      return objeto;
    },
    async runPythonAsync(codigo, { globals }) {
      const pedido = { codigo, espaco: espacos.get(globals) ?? 0, ...mudancas };
      mudancas = semMudancas();
      const { stdout, stderr, erro } = await enviar(pedido);
      saidas.stdout?.write(escritor.encode(stdout));
      saidas.stderr?.write(escritor.encode(stderr));
      if (erro) throw Object.assign(new Error(erro.relato), { name: 'PythonError', type: erro.tipo });
      return undefined;
    },
    setStdout: (stdout) => void (saidas = { ...saidas, stdout }),
    setStderr: (stderr) => void (saidas = { ...saidas, stderr }),
    FS: {
      // Gravar um arquivo já cria as pastas dele.
      mkdirTree: () => {},
      writeFile(caminho, conteudo) {
        mudancas.arquivos[caminho] = gravados.get(caminho) === conteudo ? null : conteudo;
        gravados.set(caminho, conteudo);
      },
    },
  };
}
