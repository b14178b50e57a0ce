import type { Page } from '@playwright/test';
import type { Shop, Situation } from '../../e2e/Shop';

/** What one doing of the customer took. Times are milliseconds, measured inside the page. */
export interface Measurement {
  /** From the tap to the first frame that shows a change. */
  answer: number;
  /** From the tap to the first frame with the next screen, be it only its skeleton; 0 if none comes. */
  screen: number;
  /** From the tap to the frame in which the awaited element is there. */
  done: number;
  /** To the platform, until then. */
  requests: number;
  /** The longest chain of requests that waited for one another. */
  roundTrips: number;
  longestFrame: number;
  layoutShift: number;
}

export interface Bench {
  page: Page;
  shop: Shop;
  /** Does the thing on a slowed processor, and waits until an element fits the CSS selector. */
  measure(act: () => Promise<unknown>, until: string): Promise<Measurement>;
  /** Prints a figure beside the most that it should be. */
  report(name: string, value: number, aim?: number): void;
}

/** A part of the road that has aims of speed. The files of `scenes/` each export a list of them. */
export interface Scene extends Situation {
  name: string;
  /** How many products the sandbox makes up, where its usual number is too few. */
  products?: number;
  /** How often it is played, where three times would tell no more than once. */
  plays?: number;
  play(bench: Bench): Promise<void>;
}
