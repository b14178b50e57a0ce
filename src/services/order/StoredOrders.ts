import type { ApiError } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CartSummaryData } from '@/services/cart/contract/records';
import type { AlertService } from '@/services/ui/AlertService';
import { UI } from '@/services/ui/identifiers';
import { OrdersSavedEvent } from './contract/events';
import type { OrderRecord } from './contract/records';
import { OrderStorageKey } from './contract/storageKeys';

/** What services that order the retailer's cart share: the orders kept on the phone, and the words for a refusal. */
export abstract class StoredOrders {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(UI.AlertService) readonly gAlertService!: AlertService;

  protected get summary(): CartSummaryData | null {
    return this.gCartService.state.summary;
  }

  protected get promoCodes(): string[] {
    return this.summary?.promo_codes?.map(({ code }) => code) ?? [];
  }

  isCartValid(): boolean {
    return Boolean(this.summary?._embedded?.paymentGroup && this.summary._embedded.transportGroup);
  }

  async saveUserOrder(orders: OrderRecord[], promoCodes = this.promoCodes): Promise<void> {
    const numbers = orders.map(({ number }) => number);
    this.gEvents.publish(OrdersSavedEvent, { orders });
    this.gUserStorage.set(OrderStorageKey.PROMO_CODE, promoCodes.join(','), { ofCustomer: true });
    this.gUserStorage.set(OrderStorageKey.ORDERS, this.truncateOrders(orders), { ofCustomer: true });
    this.gUserStorage.set(OrderStorageKey.ORDER_NUMBERS, numbers, { ofCustomer: true });
  }

  saveUserOrderSimple(order: OrderRecord, orderNumbers: string[]): void {
    this.gUserStorage.set(OrderStorageKey.ORDERS, [order], { ofCustomer: true });
    this.gUserStorage.set(OrderStorageKey.ORDER_NUMBERS, orderNumbers, { ofCustomer: true });
  }

  clearSavedOrder(): void {
    const { ORDERS, ORDER_NUMBERS, PROMO_CODE } = OrderStorageKey;
    for (const key of [ORDERS, ORDER_NUMBERS, PROMO_CODE]) this.gUserStorage.set(key, null);
  }

  getOrderPromoCode(): string {
    return this.gUserStorage.get<string>(OrderStorageKey.PROMO_CODE) ?? '';
  }

  /** Before they are stored. */
  truncateOrders(orders: OrderRecord[]): OrderRecord[] {
    return orders;
  }

  /** A code without a text of its own, such as a bare status, is an unknown error to the customer. */
  protected refusalKeyOf({ type, code, message }: Partial<ApiError>): string {
    const reason = type && (code || message);
    const key = reason?.includes('tkz.cart.') ? reason : `tkz.cart.info.${reason}`;
    return this.gTranslationService.translate(key) === key ? 'Common.UnknownError' : key;
  }
}
