import { createReadStream, type Stats, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { type IncomingMessage, type ServerResponse, STATUS_CODES } from 'node:http';
import { extname, join, sep } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { LOCAIS } from '../public/src/py/runner-core';

/** Responde ao pedido, se ele lhe diz respeito, e diz se respondeu ou vai responder. */
export type Atender = (pedido: IncomingMessage, resposta: ServerResponse) => boolean;

const TIPOS: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.csv': 'text/csv; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
  // Só com este tipo o navegador compila o interpretador enquanto o recebe.
  '.wasm': 'application/wasm',
  '.whl': 'application/zip',
  '.zip': 'application/zip',
};

const TEXTO = /^text|json|svg/;

const comprimir = {
  // O nível 5 comprime quase tanto quanto o 11, que levaria segundos.
  br: (texto: Buffer) =>
    promisify(brotliCompress)(texto, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: promisify(gzip) as (texto: Buffer) => Promise<Buffer>,
};

/** Os endereços destas pastas trazem no nome um resumo do conteúdo: o que está neles nunca muda. */
const IMUTAVEL = /^\/(assets|src)\//;

/**
 * Serve, sob os endereços que começam com `prefixo`, os arquivos de uma pasta e nada de fora dela. O texto
 * sai comprimido, e cada arquivo é comprimido uma vez só.
 */
export function criarArquivos(pasta: string, prefixo = '/'): Atender {
  const prontos = new Map<string, Promise<Buffer>>();

  function comprimido(arquivo: string, etiqueta: string, forma: 'br' | 'gzip'): Promise<Buffer> {
    const chave = `${forma} ${etiqueta} ${arquivo}`;
    const pronto = prontos.get(chave) ?? readFile(arquivo).then(comprimir[forma]);
    prontos.set(chave, pronto);
    return pronto;
  }

  async function enviar(arquivo: string, dados: Stats, pedido: IncomingMessage, resposta: ServerResponse) {
    const etiqueta = `W/"${dados.size.toString(36)}-${Math.trunc(dados.mtimeMs).toString(36)}"`;
    const tipo = TIPOS[extname(arquivo)] ?? 'application/octet-stream';
    resposta.setHeader('etag', etiqueta);
    resposta.setHeader('content-type', tipo);
    resposta.setHeader('x-content-type-options', 'nosniff');
    resposta.setHeader(
      'cache-control',
      IMUTAVEL.test(pedido.url ?? '') ? 'max-age=31536000, immutable' : 'no-cache',
    );
    if (pedido.headers['if-none-match'] === etiqueta) return resposta.writeHead(304).end();

    const aceitas = String(pedido.headers['accept-encoding']);
    const forma = TEXTO.test(tipo) && (['br', 'gzip'] as const).find((f) => aceitas.includes(f));
    if (TEXTO.test(tipo)) resposta.setHeader('vary', 'accept-encoding');
    if (forma) {
      const corpo = await comprimido(arquivo, etiqueta, forma);
      return resposta
        .setHeader('content-encoding', forma)
        .setHeader('content-length', corpo.length)
        .end(corpo);
    }
    resposta.setHeader('content-length', dados.size);
    await pipeline(createReadStream(arquivo), resposta);
  }

  return (pedido, resposta) => {
    const achado = acharArquivo(pasta, prefixo, pedido.url ?? '/');
    if (!achado?.dados.isFile()) return false;
    // Quem pediu pode desistir no meio; o que sobra da conexão é descartado.
    enviar(achado.arquivo, achado.dados, pedido, resposta).catch(() => resposta.destroy());
    return true;
  };
}

/** O que um endereço pede, se ele se decifra, existe e não sai da pasta. */
function acharArquivo(pasta: string, prefixo: string, url: string) {
  if (!url.startsWith(prefixo)) return null;
  try {
    const caminho = decodeURIComponent(url.slice(prefixo.length).replace(/[?#].*/s, ''));
    const arquivo = join(pasta, caminho || 'index.html');
    return arquivo.startsWith(pasta + sep) ? { arquivo, dados: statSync(arquivo) } : null;
  } catch {
    return null;
  }
}

/**
 * Um site de fora pode apontar o nome dele para este computador e ler as páginas do curso como se fossem suas. O
 * cabeçalho `Host` traz então o nome do site, e não um dos deste computador.
 */
export function chamadoPeloNome({ headers }: IncomingMessage): boolean {
  return LOCAIS.includes(headers.host?.replace(/:\d+$/, '') ?? '');
}

export function recusar(resposta: ServerResponse, status: number): void {
  resposta.writeHead(status, { 'content-type': 'text/plain; charset=utf-8' }).end(STATUS_CODES[status]);
}
