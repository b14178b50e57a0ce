import type { EventType, Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject, nameOf } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Sellers } from './identifiers';
import type { MarketplaceSellersRepository } from './MarketplaceSellersRepository';
import type { MarketplaceSeller } from './records';

export interface OrderSeller {
  id?: number | string;
  name?: string;
  is_marketplace?: boolean;
}

/** A modal that tells how to reach the seller of an order, where the seller handles the matter alone. */
export abstract class SellerContactService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Sellers.MarketplaceSellersRepository) readonly gMarketplaceSellersRepository!: MarketplaceSellersRepository;

  protected abstract readonly opened: EventType<object>;
  /** What the log says of a failure. */
  protected abstract readonly failure: string;

  @OfCustomer() @Reactive() private fState = {
    isVisible: false,
    isLoading: false,
    isError: false,
    /** The platform doesn't know how to reach them. */
    isContactDataEmpty: false,
    seller: null as MarketplaceSeller | null,
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  resetError(): void {
    this.fState.isError = false;
  }

  hide(): void {
    this.fState.isVisible = false;
  }

  /** Never fails: false when the seller can't be had. */
  async loadSellerData({ id, name = '' }: OrderSeller): Promise<boolean> {
    if (!id) return false;
    const [seller] = await this.gMarketplaceSellersRepository.getSellersDataByIds([Number(id)]);
    this.fState.isContactDataEmpty = !seller;
    this.fState.seller = seller ?? { sellerId: Number(id), name };
    return true;
  }

  /** True when the modal is open. False for what the retailer has sold itself, and when nobody could tell. */
  protected async showSellerOf(findSeller: () => Promise<OrderSeller | null | undefined>): Promise<boolean> {
    Object.assign(this.fState, { isLoading: true, isError: false, isContactDataEmpty: false, seller: null });
    try {
      const seller = await findSeller();
      if (!seller?.is_marketplace) return false;
      if (!(await this.loadSellerData(seller))) throw new Error('Seller data could not be loaded');
      this.fState.isVisible = true;
      this.gEvents.publish(this.opened, {});
      return true;
    } catch (error) {
      this.fState.isError = true;
      this.gLogger.error(`${nameOf(this)}:show`, this.failure, error);
      return false;
    } finally {
      this.fState.isLoading = false;
    }
  }
}
