/*
 * Turns a customer's decision into calls on the cart and reduces the outcome to a boolean. The
 * split answer also keeps a flag in the customer's storage, which later decides whether a refusal
 * has anything to undo. The other two answers finish with a cart refresh, and a failed refresh
 * makes the whole answer false even if the change itself went through.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { Order } from '@/services/order/identifiers';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import type { MarketplaceStepperValidator } from '@/services/order/summary/MarketplaceStepperValidator';
import type { PaymentCompatibilityAction } from './contract/records';

/**
 * Carries out the customer's answers to the questions that hold the payment step back. Each tells whether it was
 * done; the cart has then already told the customer of a failure.
 */
export class PaymentConflictService {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Order.MarketplaceStepperValidator) readonly gMarketplaceStepperValidator!: MarketplaceStepperValidator;

  async answerSplit(wantsSplit: boolean): Promise<boolean> {
    // Without a stored flag there is no split to undo, so a refusal succeeds without a request.
    if (!wantsSplit && !this.gUserStorage.get(OrderStorageKey.SPLIT)) return true;
    if (!(await (wantsSplit ? this.gCartService.splitCart() : this.gCartService.removeSplitCart()))) return false;
    // Written only after the cart has agreed, so a failed call leaves the earlier flag. A refusal
    // stores undefined, which the check above reads as no split.
    this.gUserStorage.set(OrderStorageKey.SPLIT, wantsSplit ? 1 : undefined, { ofCustomer: true });
    return true;
  }

  async runAction({ endpoint_url, method, request_data, version }: PaymentCompatibilityAction): Promise<boolean> {
    if (!endpoint_url || !method) return false;
    // The cart is refreshed only when the action succeeded.
    return (
      (await this.gCartService.paymentCompatibilityAction(endpoint_url, method, request_data, { version })) &&
      this.reload()
    );
  }

  /** Stops at the first that can't be removed. */
  async removeWarranties(): Promise<boolean> {
    const { warrantiesV1, warrantiesV2 } = this.gMarketplaceStepperValidator;
    let isRemoved = true;
    // Once `isRemoved` is false, `&&=` no longer evaluates its right side: if the second of three
    // is refused, the third is never requested.
    for (const warranty of warrantiesV1) isRemoved &&= await this.gCartService.removeServiceFromCart(warranty);
    for (const warranty of warrantiesV2 ?? [])
      isRemoved &&= await this.gCartService.removeServiceFromCart(warranty, true);
    // Refreshes before looking at `isRemoved`, because some warranties may be gone from the cart
    // even when a later one was refused.
    return (await this.reload()) && isRemoved;
  }

  private reload(): Promise<boolean> {
    return this.gCartService.refresh().then(
      () => true,
      () => false,
    );
  }
}
