/** Keeps a flag of a state up for as long as any of the works that raised it is under way. */
export class Flag {
  private fRunning = 0;

  constructor(private readonly fShow: (isUp: boolean) => void) {}

  async during<T>(work: () => Promise<T>): Promise<T> {
    this.fRunning += 1;
    this.fShow(true);
    try {
      return await work();
    } finally {
      this.fRunning -= 1;
      this.fShow(this.fRunning > 0);
    }
  }
}
