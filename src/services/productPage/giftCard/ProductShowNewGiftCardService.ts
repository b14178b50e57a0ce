/*
 * Loads the amounts of a newer gift card and holds the one amount that counts. The listed price
 * and the typed amount each have a setter that sets the other to 0, and `amount` reads whichever
 * is left. When the list arrives, its default goes through the same setter, but only while the
 * amount is still 0.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { ProductPage } from '../identifiers';
import type { GiftCardInfo } from '../records';
import type { GiftCardRepository } from './GiftCardRepository';

/** The amount of a newer gift card, in whole złoty: one of its list or a typed one, never both. */
export class ProductShowNewGiftCardService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(ProductPage.GiftCardRepository) readonly gGiftCardRepository!: GiftCardRepository;

  @Serializable('TKZ0026M01:ProductShowNewGiftCardService.state')
  private fState = {
    isBusy: false,
    isError: false,
    giftCardInfo: { price_collection: [], setting_collection: [] } as GiftCardInfo,
    selectedPrice: 0,
    customInputAmount: 0,
    showCustomInput: false,
  };

  /**
   * Both flags are copied into the state, the loading one under the name `isBusy`.
   */
  private readonly fRequests = new Requests(this, ({ isLoading, isError }) =>
    Object.assign(this.fState, { isBusy: isLoading, isError }),
  );

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** In grosze. */
  get amount(): number {
    // Zero means not chosen, so a price of 0 gives way to the typed amount. A price of 50 gives
    // 5000.
    return 100 * (this.selectedPrice || this.customInputAmount);
  }

  get selectedPrice(): number {
    return this.fState.selectedPrice;
  }

  set selectedPrice(price: number) {
    // The clearing methods write to the state directly. Through the setters the two would call
    // each other without end.
    this.clearCustomInputAmount();
    this.fState.selectedPrice = price;
  }

  get customInputAmount(): number {
    return this.fState.customInputAmount;
  }

  set customInputAmount(amount: number) {
    this.clearSelectedPrice();
    this.fState.customInputAmount = amount;
  }

  /** The list's default is chosen unless the customer has chosen already. */
  loadGiftCardInfo(productId: number): Promise<void> {
    return this.fRequests.load(
      'GiftCardService:loadGiftCardInfo',
      () => this.gGiftCardRepository.getGiftCardInfo(productId),
      (info) => {
        this.fState.giftCardInfo = info;
        const proposed = info.price_collection.find((entry) => entry.default);
        // Looked at when the answer is there, so an amount chosen during the request counts as
        // well. A list without a default leaves the amount at 0.
        if (proposed && !this.amount) this.selectedPrice = proposed.price;
      },
      { message: `Cannot load gift card info for id ${productId}` },
    );
  }

  /** Opens the field, or closes it. */
  showCustomInput(): void {
    this.fState.showCustomInput = !this.fState.showCustomInput;
  }

  clearSelectedPrice(): void {
    this.fState.selectedPrice = 0;
  }

  clearCustomInputAmount(): void {
    this.fState.customInputAmount = 0;
  }
}
