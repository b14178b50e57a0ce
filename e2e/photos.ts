import type { Page } from '@playwright/test';

/**
 * A photo as phones take it: 4000 × 3000 pixels and some megabytes. The phone was held upright, which only a note
 * in the file says, and another tells where that was.
 */
export async function takePhoto(page: Page): Promise<Buffer> {
  const pixels = await page.evaluate(drawNoise);
  return withNotes(Buffer.from(pixels, 'base64'), 6);
}

/** A small one of its own colour: the platform refuses the same photo twice. */
export async function drawPhoto(page: Page, colour: string): Promise<Buffer> {
  const photo = await page.evaluate((fillStyle) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 40, height: 30 });
    Object.assign(canvas.getContext('2d')!, { fillStyle }).fillRect(0, 0, 40, 30);
    return canvas.toDataURL().split(',')[1]!;
  }, colour);
  return Buffer.from(photo, 'base64');
}

export const hasNotes = (photo: Buffer) => photo.subarray(0, 1000).includes('Exif');

/** The photo with the notes of a camera: which side is up, and the position. */
export function withNotes(photo: Buffer, side: number): Buffer {
  const entries = [
    [0x0112, 3, 1, side << 16],
    [0x8825, 4, 1, 38],
  ];
  const ifd = Buffer.alloc(2 + entries.length * 12 + 4);
  ifd.writeUInt16BE(entries.length);
  entries.forEach(([tag, type, count, value], index) => {
    const at = 2 + index * 12;
    ifd.writeUInt16BE(tag, at);
    ifd.writeUInt16BE(type, at + 2);
    ifd.writeUInt32BE(count, at + 4);
    ifd.writeUInt32BE(value, at + 8);
  });
  const position = Buffer.from('\0\x01\0\x01\0\x02\0\0\0\x02N\0\0\0\0\0\0\0', 'latin1');
  const content = Buffer.concat([Buffer.from('Exif\0\0MM\0*\0\0\0\b', 'latin1'), ifd, position]);
  const head = Buffer.from([0xff, 0xe1, 0, 0]);
  head.writeUInt16BE(content.length + 2, 2);
  return Buffer.concat([photo.subarray(0, 2), head, content, photo.subarray(2)]);
}

/** Blue above, green below, and as rough as what a camera sees. */
async function drawNoise(): Promise<string> {
  const rough = new OffscreenCanvas(2000, 1500);
  const context = rough.getContext('2d')!;
  const image = context.createImageData(rough.width, rough.height);
  const values = new Uint32Array(image.data.buffer);
  let seed = 1;
  for (let index = 0; index < values.length; index++) {
    seed = (Math.imul(seed, 1_664_525) + 1_013_904_223) >>> 0;
    // The phone was turned, so its upper side lies on the left.
    const isAbove = index % rough.width < rough.width / 2;
    values[index] = 0xff000000 | (isAbove ? 0xff0000 : 0xff00) | (seed >>> 25) | ((seed >>> 26) << (isAbove ? 8 : 16));
  }
  context.putImageData(image, 0, 0);
  const photo = new OffscreenCanvas(4000, 3000);
  photo.getContext('2d')!.drawImage(rough, 0, 0, photo.width, photo.height);
  const bytes = new Uint8Array(await (await photo.convertToBlob({ type: 'image/jpeg', quality: 0.95 })).arrayBuffer());
  let text = '';
  for (let start = 0; start < bytes.length; start += 30_000)
    text += String.fromCharCode(...bytes.subarray(start, start + 30_000));
  return btoa(text);
}
