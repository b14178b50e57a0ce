/** Files on their way to the platform. Whoever sends what they belong to waits for them. */
export class Uploads {
  /** Each tells whether the file was taken. */
  private readonly fRunning = new Set<Promise<boolean>>();

  async add(upload: Promise<boolean>): Promise<boolean> {
    this.fRunning.add(upload);
    try {
      return await upload;
    } finally {
      this.fRunning.delete(upload);
    }
  }

  /** False when one of them wasn't taken. */
  async untilDone(): Promise<boolean> {
    const results = await Promise.allSettled(this.fRunning);
    return results.every((result) => result.status === 'fulfilled' && result.value);
  }
}
