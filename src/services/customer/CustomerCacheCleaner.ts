import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { CacheDriver } from '@/framework/storage/CacheDriver';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent, CustomerSessionNotRestoredEvent } from './events';
import { SessionKey } from './sessionKeys';

const WISH_LIST_TOKEN_KEYS = ['microAppToken', 'tkz_wish_list_token'];
const VOUCHER_CODE_KEY = 'teacherVoucherCode';
/** Whose the phone is, for a start that finds their session lost. */
const CUSTOMER_ID_KEY = 'Customer:id';

/**
 * Clears the device of a customer who has left. What they had begun when their session was lost waits here, where no
 * guest sees it, for their own login. It hears each event before those who read the storage.
 */
export class CustomerCacheCleaner {
  @inject(Korvo.CacheDriver) readonly gCacheDriver!: CacheDriver;
  @inject(Korvo.SecureStorage) readonly gSecureStorage!: SecureStorage;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  private fInterrupted: { customerId: number; begun: Record<string, string> } | null = null;

  /** Any answer of the platform may have been made for the customer, so none outlasts them. */
  @OnEvent(CustomerLeftEvent)
  async onCustomerLeft(): Promise<void> {
    await this.gCacheDriver.clear();
  }

  /** A session is mostly found lost at the start, when the chunks that stored these aren't there to hear of it. */
  @OnEvent(CustomerLeftEvent)
  async forgetCheckout({ isSessionLost }: CustomerLeftEvent): Promise<void> {
    if (!isSessionLost) this.fInterrupted = null;
    for (const key of Object.values(SessionKey)) sessionStorage.removeItem(key);
    // The rest went when they left in the other window, and is the next customer's by now.
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return;
    const customerId = this.gUserStorage.get<number>(CUSTOMER_ID_KEY);
    const begun = this.gUserStorage.forgetCustomer();
    // A session can be found lost twice, and the second time nobody's is left.
    if (isSessionLost && customerId) this.fInterrupted = { customerId, begun };
    this.forgetWishList();
    await this.gSecureStorage.remove(VOUCHER_CODE_KEY);
  }

  /** What has been begun since then stays: a guest's passes to whoever logs in. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  bringBackBegun({ profile }: CustomerAfterLoadUserProfileEvent): void {
    if (!profile) return;
    const interrupted = this.fInterrupted;
    this.fInterrupted = null;
    // Another customer's, who has logged in in another window and not left there.
    const formerId = this.gUserStorage.get<number>(CUSTOMER_ID_KEY);
    if (formerId && formerId !== profile.id) this.gUserStorage.forgetCustomer();
    this.gUserStorage.set(CUSTOMER_ID_KEY, profile.id, { ofCustomer: true });
    if (interrupted?.customerId !== profile.id) return;
    for (const [key, text] of Object.entries(interrupted.begun)) {
      if (this.gUserStorage.getAsPlain(key) === null) this.gUserStorage.setAsPlain(key, text, { isBegun: true });
    }
  }

  /** Each opens the customer's wish list to whoever sends it. */
  @OnEvent(CustomerSessionNotRestoredEvent)
  forgetWishList(): void {
    for (const key of WISH_LIST_TOKEN_KEYS) this.gUserStorage.remove(key);
  }
}
