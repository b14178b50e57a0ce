import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { CacheDriver } from '@/framework/storage/CacheDriver';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CustomerLeftEvent, CustomerSessionNotRestoredEvent } from './events';
import { SessionKey } from './sessionKeys';

const WISH_LIST_TOKEN_KEYS = ['microAppToken', 'tkz_wish_list_token'];
const VOUCHER_CODE_KEY = 'teacherVoucherCode';

/** Clears the device of a customer who has left. */
export class CustomerCacheCleaner {
  @inject(Korvo.CacheDriver) readonly gCacheDriver!: CacheDriver;
  @inject(Korvo.SecureStorage) readonly gSecureStorage!: SecureStorage;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  /** Any answer of the platform may have been made for the customer, so none outlasts them. */
  @OnEvent(CustomerLeftEvent)
  async onCustomerLeft(): Promise<void> {
    await this.gCacheDriver.clear();
  }

  /** A session is mostly found lost at the start, when the chunks that stored these aren't there to hear of it. */
  @OnEvent(CustomerLeftEvent)
  async forgetCheckout(): Promise<void> {
    for (const key of Object.values(SessionKey)) sessionStorage.removeItem(key);
    // The rest went when they left in the other window, and is the next customer's by now.
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return;
    this.gUserStorage.forgetCustomer();
    this.forgetWishList();
    await this.gSecureStorage.remove(VOUCHER_CODE_KEY);
  }

  /** Each opens the customer's wish list to whoever sends it. */
  @OnEvent(CustomerSessionNotRestoredEvent)
  forgetWishList(): void {
    for (const key of WISH_LIST_TOKEN_KEYS) this.gUserStorage.remove(key);
  }
}
