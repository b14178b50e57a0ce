/*
 * Keeps the state that gift card screens show and puts the outcome of each action into it.
 * Changes, checks of a PIN and balance queries go through `write`, which clears the last error,
 * runs the call and records a failure; a caller awaits the method and then reads `errors`. The
 * list has its own loading flags, while the history and the PDF are returned to the caller and not
 * kept. Where an outcome may stay unclear, a second question to the platform tells whether the
 * change took place.
 */
import { ApiError } from '@/api/ApiError';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import {
  GIFT_CARD_NUMBER_MESSAGES,
  GIFT_CARD_NUMBER_RULES,
  GIFT_CARD_PIN_MESSAGES,
  GIFT_CARD_PIN_RULES,
  translateMessages,
} from '@/services/forms/giftCardRules';
import type { AlertService } from '@/services/ui/AlertService';
import { UI } from '@/services/ui/identifiers';
import type { CustomerGiftCardRepository } from './CustomerGiftCardRepository';
import { GiftCards } from './identifiers';
import type {
  CustomerGiftCard,
  GiftCardBalance,
  GiftCardCheck,
  GiftCardErrors,
  GiftCardHistoryEntry,
  GiftCardPinChange,
} from './records';

/**
 * Read in two ways: as a refusal when the customer's PIN is verified, and as proof that a change
 * went through in `isPinChanged`.
 */
const WRONG_PIN = 'wrong_gift_card_pin';

/**
 * What differs between the calls that go through `write`. `describe` makes the text for
 * `errorMessage` from the platform's answer and the error's code, and may return an empty one when
 * there is nothing to show.
 */
interface WriteOptions<T> {
  describe: (answer: GiftCardErrors, code: string) => string;
  take?: (answer: T) => void;
  isDone?: () => Promise<boolean>;
  /** The key of what the customer reads while nobody knows how it ended. */
  unknown?: string;
}

/**
 * A function, so that each state starts with its own `giftCards` array and none is shared.
 */
const initialState = () => ({
  /** The list is on its way, as it is from the start. */
  isLoading: true,
  /** There is no list because it couldn't be had. */
  isError: false,
  isBtnLoading: false,
  giftCards: [] as CustomerGiftCard[],
  /** What the last call failed with, in one text and as the platform answered it. */
  errorMessage: '',
  errors: null as GiftCardErrors | null,
  /** Of the card that was checked last. */
  balances: null as GiftCardBalance | null,
});

/** The customer's gift cards. Nothing here fails: `errors` holds what the last call was refused with, or null. */
export class CustomerGiftCardService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(GiftCards.CustomerGiftCardRepository) readonly gCustomerGiftCardRepository!: CustomerGiftCardRepository;
  @inject(UI.AlertService) readonly gAlertService!: AlertService;

  @OfCustomer() @Serializable('GiftCard:CustomerGiftCardService.state') private fState = initialState();
  /**
   * The flags are copied under their own names, so they must match the fields of the state. Both
   * callbacks read `fState` when called, which keeps them right if the state is replaced.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));
  /**
   * Separate from the list's requests, so that sending a form sets `isBtnLoading` and leaves the
   * list as it is.
   */
  private readonly fWrites = new Requests(this, ({ isLoading }) => (this.fState.isBtnLoading = isLoading));

  readonly validationRules = { cardNumber: GIFT_CARD_NUMBER_RULES, pin: GIFT_CARD_PIN_RULES };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /**
   * Translated at each read, so the texts follow the translations present at that moment.
   */
  get validationMessages() {
    return {
      cardNumber: translateMessages(this.gTranslationService, GIFT_CARD_NUMBER_MESSAGES),
      pin: translateMessages(this.gTranslationService, GIFT_CARD_PIN_MESSAGES),
    };
  }

  resetErrorMessage(): void {
    this.fState.errorMessage = '';
  }

  resetErrors(): void {
    this.fState.errors = null;
  }

  /**
   * Leaves `errorMessage` and `errors` alone: a failed list shows in `isError`.
   */
  loadGiftCards(): Promise<void> {
    return this.fRequests.load(
      'CustomerGiftCardService:loadGiftCards',
      () => this.gCustomerGiftCardRepository.getGiftCards(),
      (cards) => (this.fState.giftCards = cards),
      { message: 'Cannot load gift cards' },
    );
  }

  /** Null when it can't be had. */
  async loadGiftCardHistory(id: number | string): Promise<GiftCardHistoryEntry[] | null> {
    // An empty array means a card without history, null that the request failed. The failure is
    // logged and doesn't touch the state.
    try {
      return await this.gCustomerGiftCardRepository.getGiftCardHistory(id);
    } catch (error) {
      this.gLogger.warn('CustomerGiftCardService:loadGiftCardHistory', 'Cannot load gift cards history', error);
      return null;
    }
  }

  async registerGiftCard(form: GiftCardCheck): Promise<void> {
    this.gAlertService.closeAlert();
    await this.write('registerGiftCard', () => this.gCustomerGiftCardRepository.registerGiftCard(form), {
      // Looks for the number in a list fetched anew. That list isn't stored, so `giftCards`
      // changes only with `loadGiftCards`. The comparison is exact: a number typed with blanks
      // wouldn't match one without.
      isDone: async () =>
        (await this.gCustomerGiftCardRepository.getGiftCards()).some(({ number }) => number === form.number),
      unknown: 'Customer.giftCard.register.unknown',
      describe: () => this.gTranslationService.translate('Customer.giftCard.register.registerError'),
    });
  }

  /** Without a code from an e-mail. */
  async changePinGiftCard(body: GiftCardPinChange): Promise<void> {
    // The text is the same for each refusal; what the platform answered is found in `errors`.
    await this.write('changePinGiftCard', () => this.gCustomerGiftCardRepository.changePinGiftCard(body), {
      isDone: () => this.isPinChanged(body),
      unknown: 'Customer.giftCard.pin.unknown',
      describe: () => this.gTranslationService.translate('Customer.giftCard.pin.changePinError'),
    });
  }

  async changePinGiftCardV2(body: GiftCardPinChange & { verification_code: string }): Promise<void> {
    await this.write('changePinGiftCardV2', () => this.gCustomerGiftCardRepository.changePinGiftCardV2(body), {
      isDone: () => this.isPinChanged(body),
      unknown: 'Customer.giftCard.pin.unknown',
      // With code "400" the text about the verification code is shown, or none if the answer has
      // no such text. The whole answer is in `errors` either way, so a form can still show the
      // other fields' texts.
      describe: ({ verification_code = '' }, code) =>
        code === '400' ? verification_code : this.gTranslationService.translate('Customer.giftCard.pin.notChanged'),
    });
  }

  /** Once the PIN is right, the platform sends the code that a change of it needs. */
  async verifyPinGiftCard(body: GiftCardPinChange, silent = false): Promise<void> {
    // `silent` suppresses only the text for a wrong PIN; `errors` is set all the same. Other
    // refusals leave `errorMessage` empty here, so a screen has to look at `errors` too.
    await this.write('verifyPinGiftCard', () => this.gCustomerGiftCardRepository.verifyPinGiftCard(body), {
      describe: ({ error_code }) =>
        error_code === WRONG_PIN && !silent
          ? this.gTranslationService.translate('Customer.giftCard.pin.oldPinError')
          : '',
    });
  }

  async getDownloadPdf(id: number | string): Promise<{ blob: Blob; filename: string } | null> {
    // Clears only the message, as this call doesn't go through `write` and never sets `errors`.
    this.resetErrorMessage();
    try {
      const { blob, filename } = await this.gCustomerGiftCardRepository.getGiftCardPdf(id);
      // An empty file gives null without an error message, unlike a failed request.
      return blob.size > 0 ? { blob, filename } : null;
    } catch (error) {
      this.gLogger.warn('CustomerGiftCardService:getDownloadPdf', `Cannot find pdf for gift card id '${id}'`, error);
      this.fState.errorMessage = this.gTranslationService.translate('Customer.giftCard.download.pdfError');
      return null;
    }
  }

  async getGiftCardBalance(body: GiftCardCheck): Promise<void> {
    await this.write('getGiftCardBalance', () => this.gCustomerGiftCardRepository.getGiftCardBalance(body), {
      take: (balance) => (this.fState.balances = balance),
      describe: (answer) => this.summaryOf(answer),
    });
  }

  setErrorMessage(answer: GiftCardErrors): void {
    this.fState.errorMessage = this.summaryOf(answer);
  }

  /**
   * Empty texts are passed over like absent ones: a `message` of "" with a `captcha` text gives
   * the latter, and with neither the general text is used.
   */
  private summaryOf({ message, captcha }: GiftCardErrors): string {
    return message || captcha || this.generalError;
  }

  private get generalError(): string {
    return this.gTranslationService.translate('Customer.giftCard.error');
  }

  /** The platform only says whether a PIN is right. As long as the old one is, it sends another code. */
  private async isPinChanged(body: GiftCardPinChange): Promise<boolean> {
    // The old PIN is tried again. If it is accepted, the change didn't happen; if it is refused as
    // wrong, the new one is in force. Any other error says nothing about the PIN, so it is passed
    // on rather than taken for an answer.
    try {
      await this.gCustomerGiftCardRepository.verifyPinGiftCard(body);
      return false;
    } catch (error) {
      if (answerOf(error)?.error_code === WRONG_PIN) return true;
      throw error;
    }
  }

  /**
   * The common path of the calls that set `errors`. Both error fields are cleared before the call,
   * so `errors` being null afterwards means that no failure was recorded.
   */
  private async write<T>(
    name: string,
    act: () => Promise<T>,
    { describe, unknown, ...options }: WriteOptions<T>,
  ): Promise<void> {
    this.resetErrorMessage();
    this.resetErrors();
    await this.fWrites.settle(`CustomerGiftCardService:${name}`, act, {
      ...options,
      // The text for an unclear outcome comes first, if the call has one; otherwise `describe`
      // decides, with an empty object in place of a missing answer so that it can take fields from
      // it.
      onError: (error, outcome) => {
        const answer = answerOf(error);
        const code = error instanceof ApiError ? error.code : '';
        this.fState.errorMessage =
          unknown && outcome === Outcome.UNKNOWN
            ? this.gTranslationService.translate(unknown)
            : describe(answer ?? {}, code);
        // Must come after `errorMessage`, which it falls back on. When a silent check of a PIN
        // fails without an answer, `describe` gives "", and `errors` becomes the general text
        // instead of staying null.
        this.fState.errors = answer ?? { message: this.fState.errorMessage || this.generalError };
      },
    });
  }
}

/** Null for anything else, which would tell the customer nothing, and pass for a success. */
function answerOf(error: unknown): GiftCardErrors | null {
  const data: unknown = error instanceof ApiError ? error.data : null;
  // An array or an object without keys doesn't count as an answer, so `write` puts a readable
  // message in its place.
  const isAnswer = typeof data === 'object' && data !== null && !Array.isArray(data) && Object.keys(data).length > 0;
  return isAnswer ? (data as GiftCardErrors) : null;
}
