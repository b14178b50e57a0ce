import { Keychain, KeychainAccess } from '@/framework/device/startPlugins';

/**
 * Secrets in the phone's keychain, readable while the phone is unlocked.
 *
 * A browser has no such place: there the values lie in its local storage, where every script of the
 * page can read them. They are what keeps a customer logged in between visits, as in any web shop.
 */
export class SecureStorage {
  private fIsConfigured?: Promise<void>;

  /** The JSON text of the value given to `set`; null when there is none. */
  async get(key: string): Promise<string | null> {
    await this.configure();
    return Keychain.getItem(key);
  }

  async set(key: string, value: unknown): Promise<void> {
    await this.configure();
    await Keychain.setItem(key, JSON.stringify(value));
  }

  async remove(key: string): Promise<void> {
    await this.configure();
    await Keychain.removeItem(key);
  }

  private configure(): Promise<void> {
    return (this.fIsConfigured ??= configureKeychain());
  }
}

async function configureKeychain(): Promise<void> {
  await Keychain.setKeyPrefix('TKZ__');
  // People who share an Apple ID would find each other's entries, which are stored under the same names.
  await Keychain.setSynchronize(false);
  await Keychain.setDefaultKeychainAccess(KeychainAccess.whenUnlocked);
}
