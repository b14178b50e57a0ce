import type { ApiError } from '@/api/ApiError';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { Payment } from '../identifiers';
import type { GiftCard } from '../contract/records';
import type { PaymentService } from '../PaymentService';
import type { CartGiftCardRepository, GiftCardActivity } from './CartGiftCardRepository';

export enum GiftCardBusyState {
  LOADING_GIFT_CARD_LIST = 'LOADING_GIFT_CARD_LIST',
  CHECK_GIFT_CART = 'CHECK_GIFT_CART',
  ACTIVATE_GIFT_CARD = 'ACTIVATE_GIFT_CARD',
  DEACTIVATE_GIFT_CARD = 'DEACTIVATE_GIFT_CARD',
  DEACTIVATE_ALL_GIFT_CARD = 'DEACTIVATE_ALL_GIFT_CARD',
}

export const initialGiftCardState = () => ({
  isLoading: false,
  /** The last change failed. */
  isError: false,
  errorMessage: '',
  isBusy: false,
  busyState: GiftCardBusyState.LOADING_GIFT_CARD_LIST,
  giftCards: [] as GiftCard[],
  /** Picked by the customer, and not confirmed yet. */
  selectedGiftCards: [] as GiftCard[],
});

/** What the two gift card services share: a list of cards, a pick among them, and changes that tell how they ended. */
export abstract class GiftCardHolder {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Payment.CartGiftCardRepository) readonly gCartGiftCardRepository!: CartGiftCardRepository;
  @inject(Payment.PaymentService) readonly gPaymentService!: PaymentService;

  abstract readonly state: ReturnType<typeof initialGiftCardState>;
  /** For the log. */
  protected abstract readonly serviceName: string;

  /** A load within a change doesn't end the change's busy time. */
  private fRunning = 0;

  get activeGiftCards(): GiftCard[] {
    return this.state.giftCards.filter(({ is_active }) => is_active);
  }

  get isAnyCardActive(): boolean {
    return this.activeGiftCards.length > 0;
  }

  get giftCardsSum(): number {
    return balanceOf(this.activeGiftCards);
  }

  /** What the picked cards hold. */
  get selectedCardsSum(): number {
    return balanceOf(this.state.selectedGiftCards);
  }

  get restAfterSelectedCards(): number {
    return Math.max((this.gCartService.state.summary?.total ?? 0) - this.selectedCardsSum, 0);
  }

  loadSelectedGiftCards(): void {
    this.state.selectedGiftCards = this.activeGiftCards;
  }

  addSelectedGiftCard(number: string): void {
    this.removeSelectedGiftCard(number);
    this.state.selectedGiftCards.push(...this.state.giftCards.filter((card) => card.number === number));
  }

  removeSelectedGiftCard(number: string): void {
    this.state.selectedGiftCards = this.state.selectedGiftCards.filter((card) => card.number !== number);
  }

  /** The picked cards, in their order, become the only active ones. One reload shows how far that went. */
  activateSelectedGiftCards(): Promise<boolean> {
    const cards = [...this.state.selectedGiftCards];
    return this.change('setActivityGiftCard', GiftCardBusyState.ACTIVATE_GIFT_CARD, async () => {
      await this.gCartGiftCardRepository.deactivateAllGiftCards();
      try {
        for (const { number } of cards)
          await this.gCartGiftCardRepository.setActivityGiftCard({ number, is_active: true });
      } finally {
        await this.reload();
      }
    });
  }

  resetErrorMessage(): void {
    Object.assign(this.state, { isError: false, errorMessage: '' });
  }

  /** The cart, its cards, and the payments, which depend on what is left to pay. */
  protected abstract reload(): Promise<void>;

  protected async whileBusy<T>(busyState: GiftCardBusyState, work: () => Promise<T>): Promise<T> {
    this.fRunning += 1;
    Object.assign(this.state, { isBusy: true, busyState });
    try {
      return await work();
    } finally {
      this.fRunning -= 1;
      this.state.isBusy = this.fRunning > 0;
    }
  }

  /** Tells whether it was done; else `describe` gives the text for the customer. */
  protected async change(
    operation: string,
    busyState: GiftCardBusyState,
    work: () => Promise<unknown>,
    describe = (error: ApiError) => error.message,
  ): Promise<boolean> {
    this.resetErrorMessage();
    try {
      await this.whileBusy(busyState, work);
      return true;
    } catch (error) {
      const isNew = busyState === GiftCardBusyState.CHECK_GIFT_CART;
      const message = isNew
        ? 'The gift card could not be added'
        : 'The activity of the gift card has not been modified';
      this.gLogger.warn(`${this.serviceName}:${operation}`, message, error);
      Object.assign(this.state, { isError: true, errorMessage: describe(error as ApiError) });
      return false;
    }
  }

  protected busyStateFor({ is_active }: GiftCardActivity): GiftCardBusyState {
    return is_active ? GiftCardBusyState.ACTIVATE_GIFT_CARD : GiftCardBusyState.DEACTIVATE_GIFT_CARD;
  }
}

export function balanceOf(cards: readonly GiftCard[]): number {
  return cards.reduce((sum, { balance }) => sum + balance.amount, 0);
}
