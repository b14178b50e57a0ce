import { crc32, deflateSync } from 'node:zlib';
import JsBarcode from 'jsbarcode';

const BAR = 3;
const HEIGHT = 120;
/** Scanners want ten bars of white on either side. */
const QUIET = '0'.repeat(10);

/** An even number of digits as a picture in PNG and Base64, which is how tills are given it. */
export function barcodePng(digits: string): string {
  const drawing: { encodings?: { data: string }[] } = {};
  JsBarcode(drawing, digits, { format: 'CODE128C' });
  const bars = QUIET + drawing.encodings!.map(({ data }) => data).join('') + QUIET;
  // Each row begins with its filter, which is none.
  const row = Buffer.from([0, ...[...bars].flatMap((bar) => Array(BAR).fill(bar === '1' ? 0 : 255))]);
  const size = Buffer.alloc(8);
  size.writeUInt32BE(bars.length * BAR, 0);
  size.writeUInt32BE(HEIGHT, 4);
  const png = Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    // Eight bits of grey for each point.
    chunk('IHDR', Buffer.concat([size, Buffer.from([8, 0, 0, 0, 0])])),
    chunk('IDAT', deflateSync(Buffer.concat(Array(HEIGHT).fill(row)))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
  return png.toString('base64');
}

function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name), data]);
  const [length, sum] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(data.length);
  sum.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, sum]);
}
