/*
 * Keeps the cart's gift cards in step with the platform. Adding, switching and deactivating cards
 * go through the inherited `change`, which handles the busy state and the error text and resolves
 * to whether the work succeeded. Each of these works sends its request first and then runs
 * `reload`, so the cart, the cards and both payment lists are read after the change.
 */
import type { ApiError } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Payment } from '../identifiers';
import type { MarketplacePaymentService } from '../MarketplacePaymentService';
import type { GiftCardForm } from '../contract/records';
import type { GiftCardActivity } from './CartGiftCardRepository';
import { balanceOf, GiftCardBusyState, GiftCardHolder, initialGiftCardState } from './GiftCardHolder';

/** The cart's gift cards, and which of them pay it. */
export class CartGiftCardService extends GiftCardHolder {
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Payment.MarketplacePaymentService) readonly gMarketplacePaymentService!: MarketplacePaymentService;

  @Serializable('GiftCard:CartGiftCardService.state') readonly state = { ...initialGiftCardState(), isChecked: false };
  protected readonly serviceName = 'CartGiftCardService';

  private readonly fLoads = new Latest();

  get isMarketPlaceActive(): boolean {
    return this.gMarketPlaceCartService.isMarketPlaceActive;
  }

  /** What the picked cards would pay: they never pay for the sellers' items. */
  override get selectedCardsSum(): number {
    return Math.min(balanceOf(this.state.selectedGiftCards), this.gMarketPlaceCartService.legacyCartTotalWithTransport);
  }

  override get restAfterSelectedCards(): number {
    // With a total of 30000, of which the retailer's own cart is 12000, cards holding 15000 count
    // as 12000 and leave 18000 to pay.
    return Math.max((this.gMarketPlaceCartService.state.summary?.total ?? 0) - this.selectedCardsSum, 0);
  }

  /** False after a failure, when there are none. */
  loadGiftCards(): Promise<boolean> {
    const isLatest = this.fLoads.begin();
    return this.whileBusy(GiftCardBusyState.LOADING_GIFT_CARD_LIST, async () => {
      // The failure is caught here, so a list that can't be loaded doesn't make a surrounding
      // change fail through `reload`.
      const answer = await this.gCartGiftCardRepository.getAllGiftCards().catch((error: unknown) => {
        this.gLogger.warn('CartGiftCardService:loadGiftCards', 'Cannot load gift cards', error);
        return undefined;
      });
      // Checked after the wait, so an overtaken answer doesn't replace a newer list. A failed
      // latest load empties the list.
      if (isLatest()) this.state.giftCards = answer?.cards ?? [];
      return answer !== undefined;
    });
  }

  addGiftCard(form: GiftCardForm): Promise<boolean> {
    // The reload belongs to the work, so the busy time lasts until the new data is there.
    const add = () => this.gCartGiftCardRepository.addGiftCard(form).then(() => this.reload());
    return this.change('addGiftCard', GiftCardBusyState.CHECK_GIFT_CART, add, (error) => this.handleError(error));
  }

  setActivityGiftCard(card: GiftCardActivity): Promise<boolean> {
    const set = () => this.gCartGiftCardRepository.setActivityGiftCard(card).then(() => this.reload());
    return this.change('setActivityGiftCard', this.busyStateFor(card), set);
  }

  deactivateAllGiftCards(): Promise<boolean> {
    const deactivate = () => this.gCartGiftCardRepository.deactivateAllGiftCards().then(() => this.reload());
    return this.change('deactivateAllGiftCards', GiftCardBusyState.DEACTIVATE_ALL_GIFT_CARD, deactivate);
  }

  /** The text for a card that was refused. */
  handleError({ code, message }: Pick<ApiError, 'code' | 'message'>): string {
    if (code === '400') return this.gTranslationService.translate('Checkout.GiftCard.Cards.Alert.Error400');
    // A 500 leaves the text empty, while `change` still sets `isError`.
    return code === '500' ? '' : message;
  }

  toggleChecked(isChecked: boolean): void {
    this.state.isChecked = isChecked;
  }

  @OnEvent(CustomerLeftEvent)
  resetState(): void {
    // Cancelled before the reset, so that a load still under way can't put the departed customer's
    // cards into the cleared state.
    this.fLoads.cancel();
    // The state object stays the same and only its values are replaced; `isChecked` is named
    // separately because the shared initial state lacks it.
    Object.assign(this.state, initialGiftCardState(), { isChecked: false });
  }

  protected async reload(): Promise<void> {
    // The four loads run side by side, and a rejection of one rejects the change that called this.
    await Promise.all([
      this.gCartService.refresh(),
      this.loadGiftCards(),
      this.gPaymentService.loadPaymentGroups(),
      this.gMarketplacePaymentService.loadPayments(),
    ]);
  }
}
