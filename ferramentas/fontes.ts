import { resolve } from 'node:path';
import { createLogger, createServer, type InlineConfig, mergeConfig, type Plugin } from 'vite';
import configuracao from '../vite.config';

const RAIZ = resolve(import.meta.dirname, '..');

interface Opcoes {
  /** Sem ele, ninguém responde pelo interpretador, e a página fica "carregando" sem gastar nada. */
  python?: boolean;
  /** Outro catálogo, no lugar do catálogo do curso. */
  catalogo?: Plugin;
  /** Recebe os erros de quem escreveu as fontes. */
  avisar(aviso: string): void;
}

/**
 * Serve as fontes do curso, sem construir nada, e devolve o endereço. Não vigia os arquivos nem guarda nada em
 * disco: várias pessoas podem fazer isto ao mesmo tempo.
 */
export async function servirFontes({ python, catalogo, avisar }: Opcoes): Promise<string> {
  const relato = createLogger('error');
  relato.error = (texto) => avisar(texto.replace(/^[\w -]+ error: |\n +at .*/gs, ''));
  const opcoes: InlineConfig = {
    configFile: false,
    customLogger: relato,
    plugins: [paginaDoLab, !python && semInterpretador, catalogo],
    optimizeDeps: { noDiscovery: true, include: [] },
    server: { host: '127.0.0.1', port: 0, watch: null, fs: { allow: [RAIZ] } },
  };
  const servidor = await createServer(mergeConfig(configuracao, opcoes));
  await servidor.listen();
  return servidor.resolvedUrls!.local[0]!;
}

const semInterpretador: Plugin = {
  name: 'sem-interpretador',
  enforce: 'pre',
  configureServer: (servidor) => {
    servidor.middlewares.use('/vendor', () => {});
  },
};

/** Em `/foto-lab`, os estilos do curso e um cartão de laboratório vazio, que `foto-lab.ts` preenche. */
const paginaDoLab: Plugin = {
  name: 'pagina-do-lab',
  configureServer: (servidor) => {
    servidor.middlewares.use('/foto-lab', (_pedido, resposta) => {
      resposta.setHeader('content-type', 'text/html; charset=utf-8');
      resposta.end(`<!doctype html>
<html lang="pt-BR">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,">
<link rel="stylesheet" href="/src/estilo.css">
<main class="principal"><section class="cartao lab"></section></main>
<script type="module" src="/@fs${RAIZ}/ferramentas/foto-lab.ts"></script>
</html>`);
    });
  },
};
