import { build, mergeConfig, type Plugin } from 'vite';
import { abrirSubstituto, adiar } from '../interpretador/origem';
import { abrirServidor } from '../interpretador/servidor';
import configuracao from '../vite.config';

/** Constrói a página na pasta dada e a serve, como o estudante a recebe. */
export async function servirConstruida(pagina: string, plugins: Plugin[] = []) {
  await build(
    mergeConfig(configuracao, {
      configFile: false,
      logLevel: 'error',
      plugins,
      build: { outDir: pagina, reportCompressedSize: false },
    }),
  );
  return abrirServidor({ pagina, interpretador: adiar(abrirSubstituto) });
}
