/*
 * Takes a gift card's number and PIN, hands them to the repository and keeps the list of cards for
 * the screens to show. Writes run through the inherited change, which gets a busy state and the
 * work to do, while loading the list runs through whileBusy. A write is followed by reload, unless
 * the caller declines it, because a card alters the cart and what is left to pay. The list comes
 * from CartGiftCardService and is taken over after a load. An order or the customer's leaving
 * empties the cards, the form and the drawer.
 */
import type { ApiError } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { wordsOf } from '@/services/cart/refusals/refusals';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { Payment } from '../identifiers';
import type { GiftCardForm } from '../contract/records';
import type { GiftCardActivity } from './CartGiftCardRepository';
import type { CartGiftCardService } from './CartGiftCardService';
import { GiftCardBusyState, GiftCardHolder, initialGiftCardState } from './GiftCardHolder';
import {
  GIFT_CARD_NUMBER_MESSAGES,
  GIFT_CARD_NUMBER_RULES,
  GIFT_CARD_PIN_MESSAGES,
  GIFT_CARD_PIN_RULES,
  translateMessages,
} from '@/services/forms/giftCardRules';

/**
 * A function, so that each reset gets a fresh object and typing can't alter a shared blank one.
 */
const emptyForm = (): GiftCardForm => ({ number: '', pin: '' });

/** The form that registers a gift card, and the cards as the choice view and the summaries show them. */
export class GiftCardService extends GiftCardHolder {
  @inject(Payment.CartGiftCardService) readonly gCartGiftCardService!: CartGiftCardService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() readonly state = initialGiftCardState();
  @Reactive() readonly modalState = { isOpenAddGiftCardDrawer: false };
  @Reactive() giftCardForm = emptyForm();

  readonly rules = { number: GIFT_CARD_NUMBER_RULES, pin: GIFT_CARD_PIN_RULES };
  protected readonly serviceName = 'GiftCardService';

  /**
   * Translated on each read, under the same two keys as the rules and the form.
   */
  get validationMessages(): Record<keyof GiftCardForm, Record<string, string>> {
    const { gTranslationService } = this;
    return {
      number: translateMessages(gTranslationService, GIFT_CARD_NUMBER_MESSAGES),
      pin: translateMessages(gTranslationService, GIFT_CARD_PIN_MESSAGES),
    };
  }

  toggleAddGiftCardDrawer(): void {
    this.modalState.isOpenAddGiftCardDrawer = !this.modalState.isOpenAddGiftCardDrawer;
  }

  /** False after a failure, when there are none. */
  async loadGiftCards(): Promise<boolean> {
    const load = () => this.gCartGiftCardService.loadGiftCards();
    const isLoaded = await this.whileBusy(GiftCardBusyState.LOADING_GIFT_CARD_LIST, load);
    // Taken over whatever the outcome, so that this list doesn't differ from the other service's
    // after a failed load.
    this.state.giftCards = this.gCartGiftCardService.state.giftCards;
    return isLoaded;
  }

  /** A card that is refused leaves the form open as it was typed. */
  async addGiftCard(form: GiftCardForm): Promise<boolean> {
    const add = async () => {
      // A rejection here skips the steps below, which is what keeps the typed form and the open
      // drawer.
      await this.gCartGiftCardRepository.addGiftCard(form);
      await this.reload();
      this.loadSelectedGiftCards();
      this.gCartGiftCardService.loadSelectedGiftCards();
      this.giftCardForm = emptyForm();
      this.modalState.isOpenAddGiftCardDrawer = false;
    };
    const isAdded = await this.change('addGiftCard', GiftCardBusyState.CHECK_GIFT_CART, add, (error) =>
      this.describe(error),
    );
    if (!isAdded) this.gSnackbarService.error({ message: this.state.errorMessage });
    return isAdded;
  }

  /**
   * With reload false the caller has to refresh the cart, the cards and the payment groups itself,
   * for instance once after several changes.
   */
  setActivityGiftCard(card: GiftCardActivity, reload = true): Promise<boolean> {
    return this.change('setActivityGiftCard', this.busyStateFor(card), async () => {
      await this.gCartGiftCardRepository.setActivityGiftCard(card);
      if (reload) await this.reload();
    });
  }

  deactivateAllGiftCards(reload = true): Promise<boolean> {
    return this.change('deactivateAllGiftCards', GiftCardBusyState.DEACTIVATE_ALL_GIFT_CARD, async () => {
      await this.gCartGiftCardRepository.deactivateAllGiftCards();
      if (reload) await this.reload();
    });
  }

  resetState(): void {
    // The object itself stays and only its fields are replaced, so whoever holds a reference to it
    // sees the reset.
    Object.assign(this.state, initialGiftCardState());
  }

  /** A number and its PIN are money. */
  @OnEvent(CustomerLeftEvent)
  @OnEvent(OrderMadeEvent)
  forgetCards(): void {
    this.resetState();
    this.giftCardForm = emptyForm();
    this.modalState.isOpenAddGiftCardDrawer = false;
  }

  protected async reload(): Promise<void> {
    // The three run side by side; if one rejects, so does the reload, though the others still run
    // on.
    await Promise.all([this.gCartService.refresh(), this.loadGiftCards(), this.gPaymentService.loadPaymentGroups()]);
  }

  private describe(error: ApiError): string {
    if (!isNotDone(error)) return this.gTranslationService.translate('Checkout.GiftCard.Unknown');
    const { code, message } = error;
    // Only a code of 500 or more withholds the platform's message: "400" lets it through, and so
    // does a code that is no number, since NaN fails the comparison. An empty message, or one that
    // wordsOf has no words for, ends in the general text.
    const words = !(Number(code) >= 500) && message && wordsOf(message.replaceAll('"', ''), this.gTranslationService);
    return words || this.gTranslationService.translate('Checkout.GiftCard.Error');
  }
}
