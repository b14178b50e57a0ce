import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';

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

  set(key: string, value: unknown): void {
    if (value === undefined) this.remove(key);
    else this.setAsPlain(key, JSON.stringify(value));
  }

  remove(key: string): void {
    localStorage.removeItem(key);
  }

  getAsPlain(key: string): string | null {
    return localStorage.getItem(key);
  }

  /** Keeps the text itself, for readers that don't expect JSON. */
  setAsPlain(key: string, text: string): void {
    try {
      localStorage.setItem(key, text);
    } catch (error) {
      // A full storage costs the customer a remembered choice, not the step that made it.
      this.gLogger.warn('UserStorage:set', `Cannot store ${key}`, error);
    }
  }
}
