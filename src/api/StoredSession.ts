import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';

interface Places {
  readonly gLogger: FrontLogger;
  readonly gSecureStorage: SecureStorage;
  readonly gUserStorage: UserStorage;
}

/**
 * What opens a session again after a restart. A phone's keychain outlives the application, so each session lies
 * there under a name of its own, which the local storage knows and which goes when the application is uninstalled.
 *
 * Windows of a browser share both places. The next start finds the session that was opened last, and each window
 * reads, changes and removes none but its own.
 */
export class StoredSession<T> {
  private fName: string | null = null;
  private fLastWrite: Promise<void> = Promise.resolve();

  constructor(
    private readonly fKey: string,
    private readonly fPlaces: Places,
  ) {}

  /** Known at once, before anything is read. */
  get isStored(): boolean {
    return this.storedName !== null;
  }

  /** Another window of the browser has opened it, or nobody has read it yet. */
  get isOfOthers(): boolean {
    return this.isStored && this.storedName !== this.fName;
  }

  /** Completes once other windows find what this one has written. */
  get written(): Promise<void> {
    return this.fLastWrite;
  }

  /** This window's session, or that of the last run. Null also when it can't be read. */
  async read(): Promise<T | null> {
    await this.fLastWrite;
    const name = this.fName ?? this.storedName;
    if (!name) return null;
    try {
      const stored = await this.fPlaces.gSecureStorage.get(name);
      if (!stored && this.storedName === name) this.fPlaces.gUserStorage.remove(this.fKey);
      if (!stored) return null;
      this.fName ??= name;
      return safeJsonParse<T>(stored);
    } catch (error) {
      this.warn('Cannot read the stored session.', error);
      return null;
    }
  }

  /** The session goes on, unless it has ended in another window; after `remove` a new one begins. */
  save(value: T): void {
    const { storedName } = this;
    if (this.fName && this.fName !== storedName) return;
    const name = (this.fName ??= `session_${generateUniqueId()}`);
    if (name !== storedName) this.fPlaces.gUserStorage.setAsPlain(this.fKey, name);
    this.write(async ({ gSecureStorage }) => {
      await gSecureStorage.set(name, value);
      if (storedName && storedName !== name) await gSecureStorage.remove(storedName);
    });
  }

  remove(): void {
    const name = this.fName;
    if (!name) return;
    this.fName = null;
    if (this.storedName === name) this.fPlaces.gUserStorage.remove(this.fKey);
    this.write(({ gSecureStorage }) => gSecureStorage.remove(name));
  }

  private get storedName(): string | null {
    return this.fPlaces.gUserStorage.getAsPlain(this.fKey);
  }

  /** One after the other: what was replaced must not come back. */
  private write(act: (places: Places) => Promise<void>): void {
    this.fLastWrite = this.fLastWrite
      .then(() => act(this.fPlaces))
      .catch((error: unknown) => this.warn('Cannot store the session.', error));
  }

  private warn(message: string, error: unknown): void {
    this.fPlaces.gLogger.warn('Ondrel:AuthStorage', message, error);
  }
}
