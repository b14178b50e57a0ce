import { within } from '../time/within';

/** In milliseconds. An answer that is lost above mustn't hold back a whole list. */
const LONGEST = 1000;

/** A list's places fill from the top down: what came early waits for those above it, which would move it. */
export class InOrder {
  private readonly fAwaited = new Map<Promise<unknown>, number>();

  /** Gives the answer, or fails, once the place may show it. */
  async load<T>(place: number, ask: () => Promise<T>): Promise<T> {
    const filled = ask().finally(() => this.untilFilledAbove(place));
    this.fAwaited.set(filled, place);
    try {
      return await filled;
    } finally {
      this.fAwaited.delete(filled);
    }
  }

  private async untilFilledAbove(place: number): Promise<void> {
    const above = [...this.fAwaited].flatMap(([filled, other]) => (other < place ? filled : []));
    await within<unknown>(LONGEST, Promise.allSettled(above), () => null);
    // What was waited for in vain holds back no other place.
    for (const filled of above) this.fAwaited.delete(filled);
  }
}
