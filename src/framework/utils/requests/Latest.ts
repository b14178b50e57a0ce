/**
 * The latest question wins: tells whoever has waited for an answer whether it is still wanted.
 *
 *     const isLatest = this.fLoads.begin();
 *     const offers = await this.gRepository.search(phrase);
 *     if (isLatest()) this.fState.offers = offers;
 */
export class Latest {
  private fTurn = 0;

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

  /** No answer that is on its way is wanted any more. */
  cancel(): void {
    this.fTurn += 1;
  }
}
