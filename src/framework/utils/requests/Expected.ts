/** Prices may change, and customers too. */
const FRESH = 60_000;

/** Answers that were asked for while the code that needs them was still on its way. Each serves once. */
export class Expected<T> {
  private readonly fAnswers = new Map<string, { time: number; answer: Promise<T> }>();

  /** Never fails: whoever needs the answer then asks again. Says whether it has come. */
  expect(key: string, load: () => Promise<T>): Promise<boolean> {
    const answer = load();
    this.fAnswers.set(key, { time: Date.now(), answer });
    return answer.then(
      () => true,
      () => false,
    );
  }

  async load(key: string, load: () => Promise<T>): Promise<T> {
    const expected = this.fAnswers.get(key);
    this.fAnswers.delete(key);
    if (!expected || Date.now() - expected.time > FRESH) return load();
    return expected.answer.catch(load);
  }
}
