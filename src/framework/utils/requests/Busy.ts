/** A flag that stays up until the last of several nested or overlapping operations has ended. */
export class Busy {
  private fRunning = 0;
  private fIsHeld = false;

  constructor(private readonly fShow: (isBusy: boolean) => void) {}

  async during<T>(work: () => Promise<T>): Promise<T> {
    this.fRunning += 1;
    this.show();
    try {
      return await work();
    } finally {
      this.fRunning -= 1;
      this.show();
    }
  }

  /** For those who raise and lower it by hand; it doesn't end what is running. */
  hold(isHeld: boolean): void {
    this.fIsHeld = isHeld;
    this.show();
  }

  private show(): void {
    this.fShow(this.fIsHeld || this.fRunning > 0);
  }
}
