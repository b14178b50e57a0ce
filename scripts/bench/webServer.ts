import { createSign, generateKeyPairSync } from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { createSecureServer, type Http2ServerRequest, type Http2ServerResponse } from 'node:http2';
import { request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { brotliCompressSync, constants, crc32, deflateSync } from 'node:zlib';

const TYPES: Record<string, string> = { '.js': 'text/javascript', '.css': 'text/css', '.html': 'text/html' };
/** These belong to a connection, which HTTP/2 shares. */
const OF_CONNECTION = ['connection', 'keep-alive', 'transfer-encoding', 'upgrade', 'content-length'];

/**
 * Serves a build as a web server does in earnest: over HTTP/2, its texts packed by Brotli and kept by the browser.
 * Whatever is no file of it goes to the platform at `origin`.
 */
export async function serveAsWebServer(outDir: string, origin: string) {
  const packed = new Map<string, Buffer>();
  const pack = (name: string, source: Buffer) => {
    const known = packed.get(name) ?? brotliCompressSync(source, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } });
    packed.set(name, known);
    return known;
  };
  const assets = join(outDir, 'assets');
  for (const name of readdirSync(assets)) {
    if (TYPES[extname(name)]) pack(join(assets, name), readFileSync(join(assets, name)));
  }

  const answer = (call: Http2ServerRequest, response: Http2ServerResponse) => {
    const { pathname } = new URL(call.url, origin);
    const path = join(outDir, pathname === '/' ? 'index.html' : pathname);
    const type = TYPES[extname(path)];
    if (call.method === 'GET' && type && existsSync(path)) {
      const lasting = pathname.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache';
      response.writeHead(200, { 'content-type': type, 'content-encoding': 'br', 'cache-control': lasting });
      response.end(pack(path, readFileSync(path)));
      return;
    }
    const headers = Object.entries(call.headers).filter(
      ([name]) => !name.startsWith(':') && name !== 'accept-encoding',
    );
    const forwarded = request(new URL(call.url, origin), {
      method: call.method,
      headers: Object.fromEntries(headers),
      // One that is kept may close just as the next request comes.
      agent: false,
    });
    forwarded.on('response', (given) => {
      const kept = Object.entries(given.headers).filter(([name]) => !OF_CONNECTION.includes(name));
      const isPacked =
        /json|text|svg|javascript/.test(given.headers['content-type'] ?? '') && !given.headers['content-encoding'];
      // An open stream of events can't be packed as a whole.
      if (!isPacked || given.headers['content-type']?.includes('event-stream')) {
        response.writeHead(given.statusCode!, Object.fromEntries(kept));
        given.pipe(response.stream);
        return;
      }
      const parts: Buffer[] = [];
      given.on('data', (part: Buffer) => parts.push(part));
      given.on('end', () => {
        if (pathname.startsWith('/media/') && given.headers['content-type']?.includes('svg')) {
          response.writeHead(200, { 'content-type': 'image/png', 'cache-control': 'max-age=3600' });
          response.end(photographFor(Buffer.concat(parts)));
          return;
        }
        // Else what the platform names by its whole address, such as a product's pictures, wouldn't come by here.
        const text = Buffer.concat(parts).toString().replaceAll(new URL(origin).origin, `https://${call.authority}`);
        response.writeHead(given.statusCode!, { ...Object.fromEntries(kept), 'content-encoding': 'br' });
        response.end(brotliCompressSync(text, { params: { [constants.BROTLI_PARAM_QUALITY]: 4 } }));
      });
    });
    forwarded.on('error', () => response.stream.destroy());
    call.pipe(forwarded);
  };

  const server = createSecureServer(certificate(), answer);
  await new Promise<void>((resolve) => server.listen(0, resolve));
  return { url: `https://localhost:${(server.address() as AddressInfo).port}/`, close: () => server.close() };
}

/**
 * The platform has photographs, which a browser decodes aside. The sandbox's drawings would be laid out between what is
 * measured, so each gives way to a photograph of its measures and its weight.
 */
function photographFor(drawing: Buffer): Buffer {
  const [, width, height] = /viewBox="0 0 (\d+) (\d+)/.exec(drawing.toString()) ?? ['', '100', '100'];
  const chunk = (type: string, data: Buffer) => {
    const named = Buffer.concat([Buffer.from(type), data]);
    const [length, sum] = [Buffer.alloc(4), Buffer.alloc(4)];
    length.writeUInt32BE(data.length);
    sum.writeUInt32BE(crc32(named));
    return Buffer.concat([length, named, sum]);
  };
  const header = Buffer.alloc(13);
  header.writeUInt32BE(Number(width));
  header.writeUInt32BE(Number(height), 4);
  header[8] = 8;
  const picture = Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(Buffer.alloc((Number(width) + 1) * Number(height), 0))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
  const weight = brotliCompressSync(drawing, { params: { [constants.BROTLI_PARAM_QUALITY]: 4 } }).length;
  return Buffer.concat([picture, Buffer.alloc(Math.max(0, weight - picture.length))]);
}

/** A browser speaks HTTP/2 only where there is a certificate, be it one that nobody vouches for. */
function certificate(): { key: string; cert: string } {
  const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'prime256v1' });
  const item = (tag: number, ...parts: (Buffer | string)[]): Buffer => {
    const content = Buffer.concat(parts.map((part) => Buffer.from(part)));
    const { length } = content;
    const size = length < 128 ? [length] : length < 256 ? [0x81, length] : [0x82, length >> 8, length & 255];
    return Buffer.concat([Buffer.from([tag, ...size]), content]);
  };
  const [INTEGER, BITS, OID, TEXT, TIME, SEQUENCE, SET] = [0x02, 0x03, 0x06, 0x0c, 0x17, 0x30, 0x31];
  const ecdsaWithSha256 = item(SEQUENCE, item(OID, Buffer.from('2a8648ce3d040302', 'hex')));
  const commonName = item(SEQUENCE, item(OID, Buffer.from('550403', 'hex')), item(TEXT, 'localhost'));
  const name = item(SEQUENCE, item(SET, commonName));
  const content = item(
    SEQUENCE,
    item(INTEGER, Buffer.from([1])),
    ecdsaWithSha256,
    name,
    item(SEQUENCE, item(TIME, '200101000000Z'), item(TIME, '491231235959Z')),
    name,
    publicKey.export({ type: 'spki', format: 'der' }),
  );
  const signature = createSign('sha256').update(content).sign(privateKey);
  const signed = item(SEQUENCE, content, ecdsaWithSha256, item(BITS, Buffer.from([0]), signature));
  return {
    key: privateKey.export({ type: 'pkcs8', format: 'pem' }) as string,
    cert: `-----BEGIN CERTIFICATE-----\n${signed.toString('base64').replace(/(.{64})/g, '$1\n')}\n-----END CERTIFICATE-----\n`,
  };
}
