/*
 * Collects what happens on a random walk and turns it into text. Moves open entries, and whatever
 * goes wrong on the network or in the log is added to the latest one, so a move must be noted
 * before its consequences. Requests, checks and deeds are kept as plain lists of names and counted
 * when the figures are asked for. Charges, repayments and forms are read from the sandbox at that
 * time.
 */
import type { Sandbox } from '../../sandbox';
import type { Exchange } from './mischief';

const LAST_MOVES = 25;

/** What customers get done, by the request that does it. */
const DEEDS: Record<string, RegExp> = {
  checkouts: /^(POST \/api\/mp|PUT \/api)\/carts\/orders$/,
  cancellations: /^PUT \/api\/orders\/\w+\/(restrictive-)?cancel$/,
  returns: /^POST \/api\/refund\/$/,
  complaints: /^POST \/api\/refund-complaint\/save$/,
  'buy-agains': /^PUT \/api\/carts\/add-items-by-url-share$/,
  reviews: /^POST \/_app\/opinion\/opinions$/,
  'address changes': /^(PUT|POST|DELETE) \/api\/customers\/addresses\//,
  'password changes': /^POST \/api\/customers\/password-change$/,
  'gift cards taken in': /^PUT \/api\/giftcards\/profiles$/,
  'gift cards paid with': /^POST \/api\/carts\/gift-cards$/,
};

interface Entry {
  move: string;
  screen: string;
  touched: string[];
  /** What went wrong on the network or was logged after the move. */
  mishaps: string[];
}

/**
 * The most frequent come first, and equals stay in the order they first appeared: a, b, b gives "b
 * 2, a 1". An empty list gives an empty string.
 */
function tally(names: string[]): string {
  const counts = new Map<string, number>();
  for (const name of names) counts.set(name, (counts.get(name) ?? 0) + 1);
  return [...counts]
    .sort(([, one], [, other]) => other - one)
    .map(([name, count]) => `${name} ${count}`)
    .join(', ');
}

/** What happened on a walk, for whoever reads its result. */
export class Diary {
  /**
   * The entry for the start gives mishaps before the first move a place, so at(-1) finds one at
   * any time. It is no step, which is why steps and figures leave it out.
   */
  private readonly fEntries: Entry[] = [{ move: 'start', screen: '', touched: [], mishaps: [] }];
  private readonly fTricks: string[] = [];
  private readonly fChecks: string[] = [];
  private readonly fDeeds: string[] = [];

  constructor(
    private readonly fSeed: number,
    private readonly fSandbox: Sandbox,
  ) {}

  get steps(): number {
    return this.fEntries.length - 1;
  }

  get charges(): number {
    return Object.values(this.fSandbox.world.transactions).filter(({ status }) => status === 'paid').length;
  }

  /** Screens after which there was a new return or complaint. */
  get filings(): number {
    return this.fChecks.filter((subject) => subject === 'new returns' || subject === 'new complaints').length;
  }

  noteMove(move: string, screen: string, touched: string[]): void {
    this.fEntries.push({ move, screen, touched, mishaps: [] });
  }

  /**
   * An exchange without a status counts as 0: it is no deed, and a mishap only if a trick was
   * played.
   */
  noteExchange({ name, trick, status = 0 }: Exchange): void {
    this.fTricks.push(trick ?? 'left alone');
    // A trick is named in place of the status.
    if (trick || status >= 400) this.fEntries.at(-1)!.mishaps.push(`${name}: ${trick ?? status}`);
    if (status < 200 || status >= 300) return;
    // A deed counts even if a trick was played, as long as the status is from 200 to 299.
    this.fDeeds.push(...Object.keys(DEEDS).filter((deed) => DEEDS[deed].test(name)));
  }

  noteLogged(error: string): void {
    this.fEntries.at(-1)!.mishaps.push(error.split('\n')[0]);
  }

  /** So that a walk whose rules had nothing to look at can be told from a good one. */
  noteChecked(subjects: string[]): void {
    this.fChecks.push(...subjects);
  }

  /** From the start on. */
  moves(): string[] {
    // The index is the step number, with the start as 0. Sorting happens in place, so the order in
    // which mishaps came is lost.
    return this.fEntries.map(({ move, screen, touched, mishaps }, step) =>
      [`${step} [${screen}] ${move} ${touched.join(', ')}`, ...mishaps.sort()].join('\n        '),
    );
  }

  lastMoves(): string {
    // The command repeats the seed and the number of steps walked so far.
    const again = `npm run wander -- ${this.fSeed} ${this.steps}`;
    return [`Seed ${this.fSeed}, step ${this.steps} (${again}), after:`, ...this.moves().slice(-LAST_MOVES)].join('\n');
  }

  figures(): string {
    const { repayments, sentForms } = this.fSandbox.world;
    // Moves are counted without the start, so their counts add up to the steps.
    return [
      `Seed ${this.fSeed}: steps ${this.steps}`,
      `  finished: charges ${this.charges}, repayments ${repayments.length}, forms ${sentForms.length}, ${tally(this.fDeeds)}`,
      `  moves: ${tally(this.fEntries.slice(1).map(({ move }) => move))}`,
      `  held against the rules: ${tally(this.fChecks)}`,
      `  requests: ${tally(this.fTricks)}`,
    ].join('\n');
  }
}
