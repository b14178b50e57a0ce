const PRIME_1 = 0x9e3779b1;
const PRIME_2 = 0x85ebca77;
const PRIME_3 = 0xc2b2ae3d;
const PRIME_4 = 0x27d4eb2f;
const PRIME_5 = 0x165667b1;
const STRIPE = 16;

/** The XXH32 hash (seed 0) of the text's UTF-8 bytes, as an unsigned number. */
export function xxh32(text: string): number {
  const bytes = new TextEncoder().encode(text);
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  let at = 0;
  let hash = PRIME_5;

  if (bytes.length >= STRIPE) {
    const lanes = [PRIME_1 + PRIME_2, PRIME_2, 0, -PRIME_1];
    for (; at + STRIPE <= bytes.length; at += STRIPE) {
      for (let lane = 0; lane < lanes.length; lane += 1) {
        const input = lanes[lane] + Math.imul(view.getUint32(at + lane * 4, true), PRIME_2);
        lanes[lane] = Math.imul(rotateLeft(input, 13), PRIME_1);
      }
    }
    hash = lanes.reduce((sum, lane, index) => sum + rotateLeft(lane, [1, 7, 12, 18][index]), 0);
  }

  hash += bytes.length;
  for (; at + 4 <= bytes.length; at += 4) {
    hash = Math.imul(rotateLeft(hash + Math.imul(view.getUint32(at, true), PRIME_3), 17), PRIME_4);
  }
  for (; at < bytes.length; at += 1) {
    hash = Math.imul(rotateLeft(hash + Math.imul(bytes[at], PRIME_5), 11), PRIME_1);
  }

  hash = Math.imul(hash ^ (hash >>> 15), PRIME_2);
  hash = Math.imul(hash ^ (hash >>> 13), PRIME_3);
  return (hash ^ (hash >>> 16)) >>> 0;
}

/** Takes sums beyond 32 bits, of which the lower 32 count. */
function rotateLeft(value: number, bits: number): number {
  return (value << bits) | (value >>> (32 - bits));
}
