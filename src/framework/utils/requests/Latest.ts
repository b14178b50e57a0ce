/**
 * The latest question wins: tells whoever has waited for an answer whether it is still wanted.
 *
 *     const isLatest = this.fLoads.begin();
 *     const offers = await this.gRepository.search(phrase);
 *     if (isLatest()) this.fState.offers = offers;
 */
export class Latest {
  private fTurn = 0;
  private fNewest = Promise.resolve();

  /** Ends with the load that `untilNewest` has started last. */
  get newest(): Promise<void> {
    return this.fNewest;
  }

  /** Starts a question. The function says true until the next one starts. */
  begin(): () => boolean {
    this.cancel();
    return this.current();
  }

  /** For what belongs to the question under way, such as its next page. */
  current(): () => boolean {
    const turn = this.fTurn;
    return () => turn === this.fTurn;
  }

  /**
   * For a load whose caller goes on with what it has brought: it ends with the newest one, whoever started that. An
   * older answer is dropped, and its caller would find nothing, or what was there before.
   */
  untilNewest(load: (isLatest: () => boolean) => Promise<void>): Promise<void> {
    const isLatest = this.begin();
    return (this.fNewest = load(isLatest).then(() => (isLatest() ? undefined : this.fNewest)));
  }

  /** No answer that is on its way is wanted any more. */
  cancel(): void {
    this.fTurn += 1;
    this.fNewest = Promise.resolve();
  }
}
