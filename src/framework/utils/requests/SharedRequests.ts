/** Callers at the same time share one request. Nothing is kept once it has ended, in whatever way. */
export class SharedRequests<T> {
  private readonly fRunning = new Map<unknown, Promise<T>>();

  /** Joins the request that is under way for the key, or starts it. */
  run(key: unknown, request: () => Promise<T>): Promise<T> {
    const running = this.fRunning.get(key);
    if (running) return running;
    const started = request().finally(() => {
      if (this.fRunning.get(key) === started) this.fRunning.delete(key);
    });
    this.fRunning.set(key, started);
    return started;
  }

  has(key: unknown): boolean {
    return this.fRunning.has(key);
  }

  /** What is under way is out of date, as after a write: the next caller asks anew. */
  clear(): void {
    this.fRunning.clear();
  }
}
