/**
 * An identifier for one page's objects, requests and the like. Unlike `crypto.randomUUID` it also
 * works on a page that was loaded without encryption, as a phone does from a developer's machine.
 */
export function generateUniqueId(): string {
  const parts = Array.from(crypto.getRandomValues(new Uint32Array(3)), (random) =>
    ((random & 0xffffff) | 0x100000).toString(16).padStart(6, '0'),
  );
  return [Math.trunc(performance.now() * 1000).toString(16), ...parts].join('-');
}
