/*
 * Keeps the count and the running flag in reactive state, and calls the given function when the
 * interval has run out.
 */
import { reactive } from 'vue';

const SECONDS = 5;

/** Counts 5 to 0 before a payment page, and ends a second after 0. */
export class Countdown {
  private readonly fState = reactive({ count: SECONDS, isRunning: false });
  private fTimer?: ReturnType<typeof setInterval>;

  constructor(private readonly fOnEnd: () => void) {}

  get count(): number {
    return this.fState.count;
  }

  get isRunning(): boolean {
    return this.fState.isRunning;
  }

  /** From where it stands. */
  start(): void {
    // Without this a second start would leave the earlier interval running, and the count would
    // fall twice as fast.
    this.stop();
    this.fState.isRunning = true;
    this.fTimer = setInterval(() => this.tick(), 1000);
  }

  stop(): void {
    clearInterval(this.fTimer);
    this.fState.isRunning = false;
  }

  private tick(): void {
    // Five ticks take 5 down to 0, and the sixth ends it.
    if (this.fState.count > 0) {
      this.fState.count -= 1;
      return;
    }
    this.stop();
    this.fOnEnd();
  }
}
