import { SharedRequests } from './SharedRequests';

/** Tiles that appear together ask together: the keys asked for in one turn of the event loop make one request. */
export class Batch<K, V> {
  private readonly fRequests = new SharedRequests<V | undefined>();
  private fNext?: { keys: K[]; answer: Promise<Map<K, V>> };

  /** `limit` is how many keys the resource takes at once. */
  constructor(
    private readonly fLoad: (keys: K[]) => Promise<Map<K, V>>,
    private readonly fLimit = Infinity,
  ) {}

  /** Nothing for a key that the answer lacks; a failed request fails for all its keys. */
  get(key: K): Promise<V | undefined> {
    return this.fRequests.run(key, async () => {
      if (!this.fNext || this.fNext.keys.length >= this.fLimit) this.fNext = this.gather();
      this.fNext.keys.push(key);
      return (await this.fNext.answer).get(key);
    });
  }

  private gather() {
    const keys: K[] = [];
    const answer = new Promise((resolve) => setTimeout(resolve)).then(() => {
      if (this.fNext?.keys === keys) this.fNext = undefined;
      return this.fLoad(keys);
    });
    return { keys, answer };
  }
}
