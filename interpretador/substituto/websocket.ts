/** O bastante do protocolo WebSocket para trocar textos com um navegador. */

import { createHash } from 'node:crypto';
import { type IncomingMessage, ServerResponse } from 'node:http';
import type { Socket } from 'node:net';
import type { Duplex } from 'node:stream';

const TEXTO = 1;
const FECHAR = 8;

/** A resposta a um pedido de WebSocket, que o Node entrega à parte, no evento `upgrade`, e sem ela. */
export function respostaAoWebSocket(pedido: IncomingMessage, conexao: Duplex): ServerResponse {
  const resposta = new ServerResponse(pedido);
  resposta.assignSocket(conexao as Socket);
  return resposta;
}

/** Aceita a troca de protocolo e devolve quem manda textos; `receber` é chamado com cada um que chega. */
export function aceitarWebSocket(
  { headers, socket }: IncomingMessage,
  resposta: ServerResponse,
  receber: (texto: string) => void,
): (texto: string) => void {
  const prova = createHash('sha1').update(
    `${headers['sec-websocket-key']}258EAFA5-E914-47DA-95CA-C5AB0DC85B11`,
  );
  resposta.writeHead(101, {
    connection: 'upgrade',
    upgrade: 'websocket',
    'sec-websocket-accept': prova.digest('base64'),
  });
  resposta.flushHeaders();

  let resto: Buffer = Buffer.alloc(0);
  let partes: Buffer[] = [];
  socket.on('data', (pedaco: Buffer) => {
    resto = Buffer.concat([resto, pedaco]);
    for (let quadro = lerQuadro(resto); quadro; quadro = lerQuadro(resto)) {
      resto = resto.subarray(quadro.fim);
      if (quadro.tipo === FECHAR) return socket.end();
      // O navegador reparte os textos longos em vários quadros.
      partes.push(quadro.conteudo);
      if (!quadro.ultimo) continue;
      receber(Buffer.concat(partes).toString());
      partes = [];
    }
  });
  // Uma conexão que cai de repente também se fecha, e é isso que interessa a quem a abriu.
  socket.on('error', () => {});

  return (texto) => {
    const conteudo = Buffer.from(texto);
    socket.write(Buffer.concat([cabecalho(conteudo.length), conteudo]));
  };
}

/** O primeiro quadro dos dados, ou `null` se ele ainda não chegou inteiro. */
function lerQuadro(dados: Buffer) {
  const [inicio = 0, tamanhoCurto = 0] = dados;
  // Os tamanhos 126 e 127 dizem que o verdadeiro vem a seguir, em 2 ou 8 bytes; depois vem a máscara, de 4.
  const curto = tamanhoCurto & 0x7f;
  const mascara = 2 + (curto === 126 ? 2 : curto === 127 ? 8 : 0);
  const comeco = mascara + 4;
  if (dados.length < comeco) return null;

  const tamanho =
    curto === 126 ? dados.readUInt16BE(2) : curto === 127 ? Number(dados.readBigUInt64BE(2)) : curto;
  const fim = comeco + tamanho;
  if (dados.length < fim) return null;
  const conteudo = Buffer.from(dados.subarray(comeco, fim));
  for (let i = 0; i < tamanho; i++) conteudo[i]! ^= dados[mascara + (i % 4)]!;
  return { tipo: inicio & 0x0f, ultimo: inicio >= 0x80, conteudo, fim };
}

function cabecalho(tamanho: number): Buffer {
  const inicio = 0x80 | TEXTO;
  if (tamanho < 126) return Buffer.from([inicio, tamanho]);
  const longo = tamanho >= 2 ** 16;
  const bytes = Buffer.alloc(longo ? 10 : 4);
  bytes[0] = inicio;
  bytes[1] = longo ? 127 : 126;
  bytes.writeUIntBE(tamanho, longo ? 4 : 2, longo ? 6 : 2);
  return bytes;
}
