/*
 * Holds the form for adding a paper receipt or invoice, from typing to the answer of the server.
 * Opening it fetches the number patterns, against which the typed number is checked to give its
 * type, rules and messages. Submitting sends the document to the repository of its type, then
 * either closes the form and reloads the list or keeps the error, from which the refusal texts are
 * derived. The form is replaced as a whole when closed, and a running submission relies on that to
 * notice.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import type { PriceService } from '@/services/common/settings/PriceService';
import { tidyAmount } from '@/services/common/settings/tidyAmount';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import type { BillingDocumentsListService } from './BillingDocumentsListService';
import { BillingDocumentRegexes, checkNumber, type NumberPatterns, readPatterns } from './documentNumbers';
import { BillingDocuments } from './identifiers';
import type { InvoicesRepository } from './InvoicesRepository';
import type { ReceiptsRepository } from './ReceiptsRepository';
import { REFUSALS, UNANSWERED } from './refusals';
import { BillingDocumentSubmitErrorCode, BillingDocumentType, type TypedDocument } from './records';

/** At most one separator, and digits after it. */
const WHOLE_AMOUNT = /^\d*[,.]?\d{1,2}$/;

/**
 * A function, so that each form is an object of its own with its own `model`; `submitForm`
 * compares these objects.
 */
const emptyForm = () => ({
  isOpen: false,
  isLoading: false,
  /** The amount as it is typed. */
  model: { number: '', amount: '' },
  submitError: null as unknown,
  /** Nobody knows whether the document was taken. */
  isOutcomeUnknown: false,
});

/** The form in which customers add a receipt or an invoice that they have on paper. */
export class BillingDocumentSubmitService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(BillingDocuments.BillingDocumentsListService)
  readonly gBillingDocumentsListService!: BillingDocumentsListService;
  @inject(BillingDocuments.InvoicesRepository) readonly gInvoicesRepository!: InvoicesRepository;
  @inject(BillingDocuments.ReceiptsRepository) readonly gReceiptsRepository!: ReceiptsRepository;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Common.PriceService) readonly gPriceService!: PriceService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @OfCustomer() @Serializable('BillingDocuments:BillingDocumentSubmitService.state') private fState = emptyForm();
  @Serializable('BillingDocuments:BillingDocumentSubmitService.regexes') private fRegexes: NumberPatterns = {};
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  // The fields

  /** It is known which numbers there are. */
  get isReady(): boolean {
    // Stays false after a load that brought no patterns, so the next `openForm` tries again.
    return Object.keys(this.fRegexes).length > 0;
  }

  /** What the number looks like. */
  get check() {
    return checkNumber(this.fState.model.number, this.fRegexes);
  }

  get documentType(): BillingDocumentType | null {
    return this.check.type;
  }

  /**
   * The limits and the pattern come from the number typed so far, so they can change while the
   * customer types.
   */
  get rules() {
    const { min, max, pattern } = this.check;
    return {
      number: { required: true, min, max, regex: pattern },
      amount: { required: true, regex: BillingDocumentRegexes.amountValid },
    };
  }

  get messages() {
    // A known type whose limits are equal gets the text for one exact length, as with 12 and 12.
    // Otherwise, as with 10 and 14, the text names the range. Both limits share the message.
    const { type, min, max } = this.check;
    const { translate } = this;
    const length =
      type && min === max
        ? translate('BillingDocuments.validation.client.validationNumberLength', { length: min })
        : translate('BillingDocuments.validation.client.validationNumberRange', { min, max });
    return {
      number: {
        required: translate('BillingDocuments.validation.client.validationNumberRequired'),
        regex: this.formatMessage,
        min: length,
        max: length,
      },
      amount: {
        required: translate('BillingDocuments.validation.client.validationAmountRequired'),
        regex: translate('BillingDocuments.validation.client.validationAmountGreaterThan0'),
      },
    };
  }

  setFormField(field: 'number' | 'amount', value: string): void {
    this.fState.model[field] = value;
    // The amount is tidied each time it is set; the number is kept just as typed.
    if (field === 'amount') this.handleFormatAmount();
  }

  /** One comma, and two digits after it. */
  handleFormatAmount(): void {
    this.fState.model.amount = tidyAmount(this.fState.model.amount);
  }

  // The refusal

  get isError(): boolean {
    // Null alone means that there is no error.
    return this.fState.submitError !== null;
  }

  get submitErrorCode(): BillingDocumentSubmitErrorCode {
    return codeOf(this.fState.submitError);
  }

  /**
   * Gives texts even when nothing was refused, namely those of DEFAULT, so check `isError` first,
   * as `formSubmitErrors` does.
   */
  get refusal() {
    return textsOf(this.fState);
  }

  /** At the field that the refusal is about. */
  get formSubmitErrors(): { number: string[]; amount: string[] } {
    const { field, input } = this.refusal;
    // A refusal that names no field, or has no text for one, leaves both lists empty.
    const messageAt = (name: string) => (this.isError && field === name && input ? [this.translate(input)] : []);
    return { number: messageAt('number'), amount: messageAt('amount') };
  }

  /** Of the order that has the document already. */
  get orderNumber(): string {
    return refusalOf(this.fState.submitError).order_number ?? '';
  }

  clearSubmitError(): void {
    // Both go together: a leftover `isOutcomeUnknown` would hide the code of the next refusal.
    Object.assign(this.fState, { submitError: null, isOutcomeUnknown: false });
  }

  // The form

  /** The control panel says which numbers there are. */
  async openForm(): Promise<void> {
    // Open before the patterns are there; until they arrive `isReady` is false.
    this.fState.isOpen = true;
    if (!this.isReady) await this.updateRegexesByControlPanelValues();
  }

  /** Forgets what was typed. */
  closeForm(): void {
    // Puts a new object in place instead of emptying the old one, which a running `submitForm` may
    // still hold.
    this.fState = emptyForm();
  }

  /** True when the document is in the account, and first in the list where it belongs there. */
  async submitForm(): Promise<boolean> {
    this.clearSubmitError();
    // Remembers which form was sent. The number and amount are read now too, so typing during the
    // request changes neither.
    const form = this.fState;
    const { number, amount } = form.model;
    const outcome = await this.fRequests.settle(
      'BillingDocumentSubmitService:submitForm',
      async () => {
        // Tested inside the work, so that a bad amount fails the same way as a request does. '12',
        // '12,50' and ',5' pass; an empty text, '12,' and '1,234' don't. The error carries no
        // data, so its refusal is DEFAULT.
        if (!WHOLE_AMOUNT.test(amount)) {
          throw new ApiError({ type: ApiErrorType.CUSTOMER, code: '400', message: 'Invalid document amount' });
        }
        await this.saveDocument({ number, amount: this.gPriceService.convertPriceToInt(amount) });
      },
      {
        message: 'Cannot submit form',
        // Asks about the number that was sent, not about the one in the field by then.
        isDone: () => this.gBillingDocumentsListService.isInAccount(number),
        onError: (submitError, outcome) => {
          const failure = { submitError, isOutcomeUnknown: outcome === Outcome.UNKNOWN };
          // A form that was closed and opened again is another object, even with the same number
          // in it, so an old error never shows up there.
          if (this.fState === form) Object.assign(form, failure);
          // The customer has closed the form meanwhile: the next one is about another document.
          else this.gSnackbarService.error({ message: this.translate(textsOf(failure).title) });
        },
      },
    );
    // An unknown outcome counts as not taken: it is reported as invalid and the caller gets false.
    const isTaken = outcome === Outcome.DONE;
    this.sendFormSubmitUAEvent(!isTaken);
    if (!isTaken) return false;
    // Without the comparison, a late success would wipe what the customer is typing into the next
    // form.
    if (this.fState === form) this.closeForm();
    // Not awaited, so the caller has its answer before the list is loaded.
    void this.gBillingDocumentsListService.loadDocuments();
    return true;
  }

  sendFormSubmitUAEvent(isInvalid: boolean): void {
    // Success and failure differ by category alone; the action is the same.
    const eventcategory = isInvalid ? 'Formularz | invalid' : 'Formularz';
    this.gEvents.publish(UAInteractionEvent, { eventcategory, eventaction: 'Dodaj dowód zakupu' });
  }

  async updateRegexesByControlPanelValues(): Promise<void> {
    await this.fRequests.write(
      'updateRegexesByControlPanelValues',
      () => this.gControlPanelService.getValue(ControlPanelKeys.DOCUMENT_TYPES_REGEXES),
      {
        take: (json) => {
          const tag = 'BillingDocumentSubmitService:updateRegexesByControlPanelValues';
          // Replaces all patterns at once. A missing setting is read as an empty text, and
          // complaints of `readPatterns` go to the log.
          this.fRegexes = readPatterns(json ?? '', (...words) => this.gLogger.warn(tag, ...words));
        },
      },
    );
  }

  /**
   * Only a number recognised as a receipt's goes to the receipts. Any other is sent as an invoice,
   * also when its type is null.
   */
  private saveDocument(document: TypedDocument): Promise<unknown> {
    return this.documentType === BillingDocumentType.RECEIPT
      ? this.gReceiptsRepository.saveReceipt(document)
      : this.gInvoicesRepository.saveInvoice(document);
  }

  /**
   * When the first letter fits, the fault lies further on and the general text will do. Otherwise
   * the allowed letters are named, joined the Polish way: F, P and R become 'F, P lub R'.
   */
  private get formatMessage(): string {
    const { isFirstLetterRight, firstLetters } = this.check;
    if (isFirstLetterRight) return this.translate('BillingDocuments.validation.client.validationNumberWrongFormat');
    const letters = new Intl.ListFormat('pl', { type: 'disjunction' }).format(firstLetters);
    return this.translate('BillingDocuments.validation.client.validationNumberStartWithPrefix', { prefix: letters });
  }

  /**
   * An arrow function in a field, since `messages` takes it off the object and calls it bare; a
   * plain method would lose `this` there.
   */
  private readonly translate = (key: string, params?: Record<string, string | number>): string =>
    this.gTranslationService.translate(key, params);
}

function textsOf({ submitError, isOutcomeUnknown }: { submitError: unknown; isOutcomeUnknown: boolean }) {
  // The unknown outcome goes first, because its error says nothing certain about the document.
  return isOutcomeUnknown ? UNANSWERED : REFUSALS[codeOf(submitError)];
}

function codeOf(error: unknown): BillingDocumentSubmitErrorCode {
  // The status outranks a code in the body. `error.code` is a text, hence the `String`.
  if (error instanceof ApiError && error.code === String(HttpStatusCode.NOT_FOUND)) return 'NOT_FOUND';
  const code = refusalOf(error).code ?? '';
  // Only the enum's own keys pass, so a code it lacks, or an inherited name such as 'toString',
  // ends as DEFAULT and not as a missing entry in `REFUSALS`.
  return Object.hasOwn(BillingDocumentSubmitErrorCode, code) ? (code as BillingDocumentSubmitErrorCode) : 'DEFAULT';
}

/**
 * Both are optional, as the body is cast and not checked.
 */
interface Refusal {
  code?: string;
  order_number?: string;
}

/**
 * Gives an empty object for null, for errors of other kinds and for a body without `errors`, so
 * callers can read the fields straight away.
 */
function refusalOf(error: unknown): Refusal {
  const body = error instanceof ApiError ? (error.data as { errors?: Refusal } | null | undefined) : undefined;
  return body?.errors ?? {};
}
