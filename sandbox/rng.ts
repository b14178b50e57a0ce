/** Chance for the sandbox, repeatable: the state is one number of the world, so it is saved with it. */
export interface Rng {
  state: number;
}

/** A generator of its own for one thing, so that adding a product changes none of the others. */
export function rngFor(...keys: (string | number)[]): Rng {
  let hash = 0x811c9dc5;
  for (const char of keys.join('\n')) hash = Math.imul(hash ^ char.charCodeAt(0), 0x01000193);
  return { state: hash >>> 0 };
}

/** At least 0, below 1. */
export function random(rng: Rng): number {
  rng.state = (rng.state + 0x6d2b79f5) >>> 0;
  let mixed = rng.state;
  mixed = Math.imul(mixed ^ (mixed >>> 15), mixed | 1);
  mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
}

/** A whole number from `min` to `max`, both included. */
export function between(rng: Rng, min: number, max: number): number {
  return min + Math.floor(random(rng) * (max - min + 1));
}

export function chance(rng: Rng, probability: number): boolean {
  return random(rng) < probability;
}

export function pick<T>(rng: Rng, list: readonly T[]): T {
  return list[Math.floor(random(rng) * list.length)]!;
}

/** `count` different members of the list, in random order. */
export function sample<T>(rng: Rng, list: readonly T[], count: number): T[] {
  const rest = [...list];
  const taken: T[] = [];
  while (taken.length < count && rest.length > 0) {
    const index = Math.floor(random(rng) * rest.length);
    taken.push(rest[index]!);
    rest[index] = rest.at(-1)!;
    rest.pop();
  }
  return taken;
}

/** Hexadecimal text for hashes and tokens that only need to differ. */
export function hex(rng: Rng, length: number): string {
  let text = '';
  while (text.length < length)
    text += Math.floor(random(rng) * 2 ** 32)
      .toString(16)
      .padStart(8, '0');
  return text.slice(0, length);
}
