import type { Page } from '@playwright/test';
import type { Situation } from '../Shop';
import type { JourneyFixtures } from '../browserTest';

type Tools = Pick<JourneyFixtures, 'shop' | 'sandbox'>;

/** A screen, a drawer or a telling state, and how a customer gets there. */
export interface Stop extends Situation {
  /** Unique in its area; the pictures are named after both. */
  name: string;
  /** Switches of the shop, set before the start. */
  controls?: Record<string, string>;
  /** An address of the web shop, or a product, that is opened after the start. */
  link?: string;
  product?: number;
  /** The rest of the way. It ends when what the stop shows is there. */
  go?: (page: Page, tools: Tools) => Promise<unknown>;
  /** Errors that the stop brings about on purpose. */
  expectedErrors?: RegExp[];
  /** The next stop would feel what this one does, so none shares its start. */
  isAlone?: boolean;
}
