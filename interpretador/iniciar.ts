import { spawn } from 'node:child_process';
import { readdirSync, renameSync, rmSync, statSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { abrirInterpretador, adiar } from './origem';
import { abrirServidor, type Servidor } from './servidor';

const RAIZ = resolve(import.meta.dirname, '..');
const PAGINA = join(RAIZ, 'dist');

/** Sempre a mesma: o navegador guarda o progresso do estudante por endereço, e a porta faz parte dele. */
const PORTA = Number(process.env.PORTA ?? 8765);

/** A página está velha quando algo de que ela é feita mudou depois de ela ser construída. */
function paginaVelha(): boolean {
  const construida = statSync(join(PAGINA, 'index.html'), { throwIfNoEntry: false })?.mtimeMs ?? 0;
  const pastas = ['public/src', 'public/content', 'public/data'].flatMap((pasta) =>
    readdirSync(join(RAIZ, pasta), { recursive: true }).map((nome) => join(pasta, String(nome))),
  );
  const fontes = [...pastas, 'public/index.html', 'vite.config.ts', 'package-lock.json'];
  return fontes.some((fonte) => statSync(join(RAIZ, fonte)).mtimeMs > construida);
}

/** Constrói ao lado e só então troca: uma construção interrompida não deixa meia página no lugar. */
async function construir(): Promise<void> {
  const { build, mergeConfig } = await import('vite');
  const { default: configuracao } = await import('../vite.config');
  const nova = join(RAIZ, 'node_modules/.pagina-nova');
  await build(mergeConfig(configuracao, { configFile: false, logLevel: 'error', build: { outDir: nova } }));
  rmSync(PAGINA, { recursive: true, force: true });
  renameSync(nova, PAGINA);
}

function sair(mensagem: string): never {
  console.error(mensagem);
  process.exit(1);
}

function abrirNavegador(endereco: string): void {
  const linux = process.env.DISPLAY || process.env.WAYLAND_DISPLAY ? 'xdg-open' : null;
  const programa = process.platform === 'darwin' ? 'open' : linux;
  // Sem o programa que abre endereços, basta o que foi escrito na tela.
  if (programa)
    spawn(programa, [endereco], { stdio: 'ignore', detached: true })
      .on('error', () => {})
      .unref();
}

// A porta vem antes da construção: se estiver ocupada, não há por que fazer ninguém esperar.
const interpretador = adiar(() => abrirInterpretador(console.log));
const servidor: Servidor = await abrirServidor({ pagina: PAGINA, interpretador, porta: PORTA }).catch(
  (erro: NodeJS.ErrnoException) =>
    sair(
      erro.code === 'EADDRINUSE'
        ? `A porta ${PORTA} já está em uso. Se for pelo próprio curso, ele está em http://127.0.0.1:${PORTA}/`
        : `Não consegui abrir a porta ${PORTA}: ${erro.message}`,
    ),
);
for (const sinal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.once(sinal, () => servidor.encerrar().finally(() => process.exit(0)));
}

if (paginaVelha()) {
  console.log('Construindo a página…');
  await construir().catch((erro: Error) => sair(`Não consegui construir a página: ${erro.message}`));
}
console.log(`O curso está em ${servidor.endereco} (Ctrl+C encerra)`);
abrirNavegador(servidor.endereco);
await interpretador.abrir().then(
  () => console.log('O Python está pronto.'),
  (erro: Error) => console.error(erro.message),
);
