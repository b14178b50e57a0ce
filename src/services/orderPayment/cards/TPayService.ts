import { isNotSent } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { cardBrandFromNumber } from '@/services/payment/contract/paymentCodes';
import type { AlertService } from '@/services/ui/AlertService';
import { UIAlertType } from '@/services/ui/enums';
import { UI } from '@/services/ui/identifiers';
import { PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { OrderPayment } from '../identifiers';
import {
  TPayCardError,
  type BlikAnswer,
  type CardFormValues,
  type CardPaymentAnswer,
  type CardRegistration,
  type SavedCard,
} from '../contract/records';
import type { TPayRepository } from './TPayRepository';

const ERROR_TEXTS: Record<string, string | undefined> = {
  [TPayCardError.Outdated]: 'Order.Payment.TPay.Card.Error.Outdated',
  [TPayCardError.Invalid]: 'Order.Payment.TPay.Card.Error.Invalid',
};

const defaults = () => ({
  isLoading: true,
  isBusy: false,
  isError: false,
  /** The failure isn't the card's: there was no network. */
  isNotSent: false,
  /** The operator gave no answer before a card was registered, so that it is neither charged nor refused. */
  isUnreachable: false,
  rsaKey: '',
  userCards: [] as SavedCard[],
  /** Of the last save; null when that failed. */
  savedCard: null as SavedCard | null,
  /** Of the last payment; null when that failed. */
  link: null as CardPaymentAnswer | null,
});

/** Cards and BLIK of TPay. A card leaves the phone only encrypted under the operator's key. */
export class TPayService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(UI.AlertService) readonly gAlertService!: AlertService;
  @inject(OrderPayment.TPayRepository) readonly gTPayRepository!: TPayRepository;

  readonly validationRules = {
    cardNumber: 'required|min:16|card_format|card_available_types',
    period: 'required|min:5|card_period_format',
    cvv: 'required|min:3|numeric',
  };

  /** Replaced when the customer leaves, so that what still loads for them ends up nowhere. */
  @Reactive() private fState = defaults();

  private fOrderHash = '';

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  async loadCustomerCardsData(orderHash: string): Promise<void> {
    const state = this.fState;
    this.fOrderHash = orderHash;
    Object.assign(state, { isLoading: true, link: null });
    try {
      const { cards, rsa_key } = await this.gTPayRepository.getCustomerCards(orderHash);
      Object.assign(state, { userCards: cards, rsaKey: rsa_key });
    } catch (error) {
      this.gLogger.warn('TPayService.loadCustomerCardsData', 'Cannot load customer cards data', error);
    } finally {
      state.isLoading = false;
    }
  }

  filterUserCardsAfterRemove(hash: string): void {
    this.fState.userCards = this.fState.userCards.filter((card) => card.hash !== hash);
  }

  /** The hash to pay with; null when the card couldn't be registered. */
  async registerCard(form: CardFormValues, save: boolean): Promise<string | null> {
    const state = this.fState;
    Object.assign(state, { isBusy: true, isNotSent: false, isUnreachable: false, savedCard: null, link: null });
    try {
      if (!state.rsaKey) await this.loadCustomerCardsData(this.fOrderHash);
      const number = '*'.repeat(12) + form.cardNumber.replace(/\s/g, '').slice(-4);
      const card_cipher = await this.generateCardHash(form);
      await this.saveCard({ save, number, card_cipher, type: cardBrandFromNumber(form.cardNumber) });
    } catch (error) {
      Object.assign(state, { isError: true, isUnreachable: !state.rsaKey });
      this.gLogger.warn('TPayService.registerCard', 'Cannot encrypt the card', error);
    } finally {
      state.isBusy = false;
    }
    return state.savedCard?.hash ?? null;
  }

  async saveCard(card: CardRegistration): Promise<void> {
    const state = this.fState;
    Object.assign(state, { isBusy: true, isError: false, isNotSent: false, savedCard: null });
    try {
      state.savedCard = await this.gTPayRepository.saveCustomerCard(card);
    } catch (error) {
      Object.assign(state, { isError: true, isNotSent: isNotSent(error), isUnreachable: !isNotDone(error) });
      this.gLogger.warn('TPayService.saveCard', 'Cannot save customer card', error);
    } finally {
      state.isBusy = false;
    }
  }

  /** Fails without the operator's key. */
  async generateCardHash({ cardNumber, period, cvv }: CardFormValues): Promise<string> {
    if (!this.fState.rsaKey) throw new Error('The key of the operator is not loaded');
    const { JSEncrypt } = await import('jsencrypt');
    const rsa = new JSEncrypt();
    rsa.setPublicKey(atob(this.fState.rsaKey));
    const cipher = rsa.encrypt([cardNumber, period, cvv, window.location.origin].join('|'));
    if (!cipher) throw new Error('The key of the operator is of no use');
    return cipher;
  }

  /**
   * Without `state.isError` the customer is to be sent to `state.link.url`. Where there is none, the operator has decided
   * by itself, or the answer was lost: the platform knows how it went.
   */
  async processCardPayment(orderHash: string, cardHash: string, ignorePending = false): Promise<void> {
    const state = this.fState;
    Object.assign(state, { isBusy: true, isError: false, isNotSent: false, link: null });
    try {
      state.link = await this.gTPayRepository.processCardPayment(orderHash, cardHash, ignorePending);
      if (!state.link.error) return;
      state.isError = true;
      this.gAlertService.closeAlert();
      void this.gAlertService.announce(this.generateErrorMessage(state.link.error), UIAlertType.ERROR);
    } catch (error) {
      Object.assign(state, { isError: isNotDone(error), isNotSent: isNotSent(error) });
      this.gLogger.warn('TPayService.processCardPayment', 'Cannot process customer card payment', error);
    } finally {
      state.isBusy = false;
    }
  }

  generateErrorMessage(code: string): string {
    return ERROR_TEXTS[code] ?? 'Order.Payment.TPay.Card.Error.Undefined';
  }

  setBlikPayment(uniqueHash: string, blikCode: string): Promise<BlikAnswer> {
    return this.gTPayRepository.setBlikPayment(uniqueHash, blikCode);
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    this.fState = defaults();
    this.fOrderHash = '';
  }
}
