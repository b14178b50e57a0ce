import { rngFor, type Rng } from '../sandbox/rng';

/** Chance for each request by what is asked, for which time, since those that leave together arrive in any order. */
export class RequestChance {
  private readonly fKeys: (string | number)[];
  private readonly fRepeats = new Map<string, number>();

  constructor(...keys: (string | number)[]) {
    this.fKeys = keys;
  }

  /** Of "GET /api/carts", with its query. */
  draw(request: string): Rng {
    const name = request.replace(/[\da-f]{12,}|\d{6,}/g, '');
    const repeat = this.fRepeats.get(name) ?? 0;
    this.fRepeats.set(name, repeat + 1);
    return rngFor(...this.fKeys, name, repeat);
  }
}
