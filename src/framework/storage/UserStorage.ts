import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';

/**
 * Before a key that holds something of a customer. Each has a mark of its own: a list of them could be broken as a
 * whole, and windows of a browser would overwrite each other's.
 */
const MARK = 'UserStorage:ofCustomer/';
/** The text of a mark whose key holds something that was begun; others are empty. */
const BEGUN = 'begun';
/** Former versions of the application kept a list. */
const FORMER_LIST = 'UserStorage:ofCustomer';

interface StoreOptions {
  /** The value goes when the customer leaves, even if whoever stored it isn't there by then. */
  ofCustomer?: boolean;
  /** `ofCustomer`, and something that they are in the middle of: after a lost session their next login brings it back. */
  isBegun?: boolean;
}

/**
 * What the application remembers on the device between runs. The keys are those of the web view's
 * local storage as they stand, since scripts of the page read some of them there.
 */
export class UserStorage {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /** The value given to `set`; null when there is none. */
  get<T = unknown>(key: string): T | null {
    return safeJsonParse<T>(this.getAsPlain(key) ?? 'null');
  }

  set(key: string, value: unknown, options?: StoreOptions): void {
    if (value === undefined) this.remove(key);
    else this.setAsPlain(key, JSON.stringify(value), options);
  }

  remove(key: string): void {
    localStorage.removeItem(key);
  }

  getAsPlain(key: string): string | null {
    return localStorage.getItem(key);
  }

  /** Keeps the text itself, for readers that don't expect JSON. */
  setAsPlain(key: string, text: string, { isBegun = false, ofCustomer = isBegun }: StoreOptions = {}): void {
    try {
      // First, so that nothing is ever kept without its mark.
      if (ofCustomer) localStorage.setItem(MARK + key, isBegun ? BEGUN : '');
      localStorage.setItem(key, text);
    } catch (error) {
      // A full storage costs the customer a remembered choice, not the step that made it.
      this.gLogger.warn('UserStorage:set', `Cannot store ${key}`, error);
    }
  }

  /** Removes all that was stored with `ofCustomer`. Gives the texts of what was begun, by their keys. */
  forgetCustomer(): Record<string, string> {
    const marks = Object.keys(localStorage).filter((key) => key.startsWith(MARK));
    const keys = marks.map((mark) => mark.slice(MARK.length));
    const begun = keys.flatMap((key) => {
      const text = this.getAsPlain(MARK + key) === BEGUN ? this.getAsPlain(key) : null;
      return text === null ? [] : [[key, text] as const];
    });
    const formerKeys = [this.get<unknown>(FORMER_LIST)].flat().map(String);
    for (const key of [...keys, ...marks, ...formerKeys, FORMER_LIST]) this.remove(key);
    return Object.fromEntries(begun);
  }
}
