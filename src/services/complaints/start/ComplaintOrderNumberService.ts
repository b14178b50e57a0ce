/*
 * Works out what kind of purchase a typed number names, supplies the form's validation rules and
 * messages, and registers the purchase with the platform. The kind depends on patterns from the
 * shop's settings, so loadOrderRegexes has to run before a typed number can be sent with its
 * proof. The form's way and the two ways for listed purchases meet in send, which announces a new
 * complaint, marks the state as loading and records the outcome. They differ in failure: the
 * form's way throws, the listed ones only log and leave the rest to the state.
 */
import { StartComplaintProcessEvent } from '@/api/events';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { MessageParams } from '@/framework/translation/formatMessage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import {
  ComplaintHarvesterEvents,
  ComplaintHarvesterLocations,
} from '@/services/analytics/harvester/complaintHarvesterEvents';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { Analytics } from '@/services/analytics/identifiers';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ComplaintFormMethod } from '../constants';
import { Complaints } from '../identifiers';
import type { ComplaintOrderNumberRepository } from './ComplaintOrderNumberRepository';
import {
  eCommerceInvoiceFormatValidator,
  invoiceFormatValidator,
  isOnlineOrder,
  isReceipt,
  OrderNumberType,
} from './orderNumbers';
import { otherReasonOf } from './otherReasonOf';

/**
 * An online order number has a single valid length, so this serves as both minimum and maximum.
 */
const ONLINE_ORDER_LENGTH = 11;
const MIN_INVOICE_LENGTH = 20;
const MAX_INVOICE_LENGTH = 22;
const MIN_ECOMMERCE_INVOICE_LENGTH = 16;
const MAX_ECOMMERCE_INVOICE_LENGTH = 22;
const MIN_RECEIPT_LENGTH = 17;
const MAX_RECEIPT_LENGTH = 18;

/** With what proves it: the e-mail address of an online order, or the amount of a document in grosze. */
export interface Purchase {
  number: string;
  email?: string;
  total?: number;
}

/** Null when the shop has set none: the look of the number decides then. */
interface NumberPatterns {
  invoice?: RegExp | null;
  receipt?: RegExp | null;
  onlineOrder?: RegExp | null;
}

/**
 * A function, so that each reset gets a form object of its own.
 */
const atRest = () => ({
  form: { orderNumber: '', email: '', sum: '' },
  isError: false,
  /** Why the purchase wasn't found though what was typed may be right. */
  errorMessage: null as string | null,
  isLoading: false,
  /** The one that was named last. */
  purchase: { number: '' } as Purchase,
});

/** Names the purchase that a complaint is about: an online order by its e-mail address, a document by its amount. */
export class ComplaintOrderNumberService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Complaints.ComplaintOrderNumberRepository)
  readonly gComplaintOrderNumberRepository!: ComplaintOrderNumberRepository;

  @OfCustomer() @Reactive() private fState = atRest();
  /**
   * Stays empty until loadOrderRegexes has run; orderNumberType is empty until then, whatever was
   * typed.
   */
  @Reactive() private fRegexes: NumberPatterns = {};

  get state(): typeof this.fState {
    return this.fState;
  }

  get isECommerceInvoiceFormat(): boolean {
    return eCommerceInvoiceFormatValidator(this.typedNumber);
  }

  get isInvoiceFormat(): boolean {
    return invoiceFormatValidator(this.typedNumber);
  }

  get isReceiptFormat(): boolean {
    return isReceipt(this.typedNumber);
  }

  get isOnlineFormat(): boolean {
    return isOnlineOrder(this.typedNumber);
  }

  /** Empty while the number fits neither. */
  get orderNumberType(): OrderNumberType | '' {
    // The first match wins: a number that fits both a document pattern and the online one counts
    // as a document, and is then proved by its amount.
    const { invoice, receipt, onlineOrder } = this.fRegexes;
    if (this.fits(invoice, this.isInvoiceFormat)) return OrderNumberType.OFFLINE;
    if (this.fits(receipt, this.isReceiptFormat)) return OrderNumberType.OFFLINE;
    return this.fits(onlineOrder, this.isOnlineFormat) ? OrderNumberType.ONLINE : '';
  }

  get isInvoiceOrReceiptNumber(): boolean {
    return this.orderNumberType === OrderNumberType.OFFLINE;
  }

  get isOnlineOrderNumber(): boolean {
    return this.orderNumberType === OrderNumberType.ONLINE;
  }

  get validationRules(): Record<string, unknown> {
    // The rules go by the look of the number, not by orderNumberType, so they have lengths to
    // offer even before the patterns are loaded.
    const { invoice, receipt, onlineOrder } = this.fRegexes;
    // A pattern that is null or not loaded becomes undefined, so null never reaches the rule.
    const rules = (min: number, max: number, regex?: RegExp | null) => ({
      required: true,
      min,
      max,
      regex: regex ?? undefined,
    });
    // Comes before the general invoice check: a number that passes both may be as short as 16
    // characters, where the other rule asks for 20.
    if (this.isECommerceInvoiceFormat)
      return rules(MIN_ECOMMERCE_INVOICE_LENGTH, MAX_ECOMMERCE_INVOICE_LENGTH, invoice);
    if (this.isInvoiceFormat) return rules(MIN_INVOICE_LENGTH, MAX_INVOICE_LENGTH, invoice);
    if (this.isReceiptFormat) return rules(MIN_RECEIPT_LENGTH, MAX_RECEIPT_LENGTH, receipt);
    if (this.isOnlineFormat) return rules(ONLINE_ORDER_LENGTH, ONLINE_ORDER_LENGTH, onlineOrder);
    return rules(MIN_INVOICE_LENGTH, MAX_INVOICE_LENGTH, onlineOrder);
  }

  get validationMessages(): Record<string, string> {
    const text = (key: string, params?: MessageParams) => this.gTranslationService.translate(key, params);
    const required = text('Complaints.form.validation.orderNumber.required');
    if (this.isInvoiceFormat) {
      return {
        required,
        min: text('Complaints.form.validation.orderNumber.invoice.min'),
        max: text('Complaints.form.validation.orderNumber.invoice.max', { max: MAX_INVOICE_LENGTH }),
        regex: text('Complaints.form.validation.orderNumber.invoice.regex'),
      };
    }
    if (this.isReceiptFormat) {
      return {
        required,
        min: text('Complaints.form.validation.orderNumber.receipt.min'),
        max: text('Complaints.form.validation.orderNumber.receipt.max', { max: MAX_RECEIPT_LENGTH }),
        regex: text('Complaints.form.validation.orderNumber.receipt.regex'),
      };
    }
    return {
      required,
      min: text('Complaints.form.validation.orderNumber.onlineOrder.min'),
      max: text('Complaints.form.validation.orderNumber.onlineOrder.max', { max: ONLINE_ORDER_LENGTH }),
      regex: text('Complaints.form.validation.orderNumber.onlineOrder.regex'),
    };
  }

  /** How the shop writes its numbers. */
  async loadOrderRegexes(): Promise<void> {
    const { INVOICE_REGEX, RECEIPT_REGEX, ONLINE_ORDER_REGEX } = ControlPanelKeys;
    const keys = [INVOICE_REGEX, RECEIPT_REGEX, ONLINE_ORDER_REGEX];
    // Promise.all keeps the order of the keys, which the destructuring below relies on. If one
    // setting can't be read, the whole load fails and the patterns stay as they were.
    const records = await Promise.all(keys.map((key) => this.gControlPanelService.updateValue(key)));
    const [invoice, receipt, onlineOrder] = records.map((record) => record?.value);
    try {
      // Document patterns ignore case, so a number typed in lower case fits as well; the online
      // pattern is taken as written. A missing or empty setting becomes null, which hands the
      // decision to the look of the number. The patterns are set one by one, so an invalid one
      // leaves those after it unchanged.
      this.fRegexes.invoice = invoice ? new RegExp(invoice, 'i') : null;
      this.fRegexes.receipt = receipt ? new RegExp(receipt, 'i') : null;
      this.fRegexes.onlineOrder = onlineOrder ? new RegExp(onlineOrder) : null;
    } catch (cause) {
      const message = `ComplaintOrderNumberService:loadOrderRegexes. Cannot load order number regexes. ${String(cause)}`;
      throw new Error(message, { cause });
    }
  }

  /** Sends what stands in the form; fails when the platform refuses it, or when something is missing. */
  async setOrderNumber(): Promise<void> {
    const { orderNumber: number, email, sum } = this.fState.form;
    // Comes before the check for a number: an empty form throws with the old failure cleared and
    // isError still false.
    this.forgetFailure();
    if (!number) throw new Error('ComplaintOrderNumberService:setOrderNumber - Order number is required');
    const purchase: Purchase = { number };
    // The proof has to match the kind of number. An e-mail address typed beside a document number
    // is passed over, and a sum of "19.99" becomes a total of 1999. With neither proof the
    // purchase still goes to send, where register throws and the state shows the failure.
    if (email && this.isOnlineOrderNumber) purchase.email = email;
    else if (Number(sum) > 0 && this.isInvoiceOrReceiptNumber) purchase.total = toGrosze(Number(sum));
    const method = ComplaintFormMethod.ORDER;
    try {
      await this.send(purchase);
      this.sendHarvesterEvent({ method, success: true, number });
    } catch (error) {
      this.sendHarvesterEvent({ method, success: false, error, number });
      this.gLogger.warn('ComplaintOrderNumberService.setOrderNumber', 'Cannot find order', error);
      throw error;
    }
  }

  /** Never fails, like the next: `state.isError` tells. */
  setOnlineOrderNumberByNumberAndEmail(number: string, email: string): Promise<void> {
    return this.sendListed('setOnlineOrderNumberByNumberAndEmail', { number, email });
  }

  setOrderNumberByNumberAndSum(number: string, amount: number, convertToGrosz = true): Promise<void> {
    // Pass false for an amount that is in grosze already, as the totals of listed purchases are;
    // converting 1999 again would make it 199900.
    const total = convertToGrosz ? toGrosze(amount) : amount;
    return this.sendListed('setOrderNumberByNumberAndSum', { number, total });
  }

  /** Of a complaint that goes on: the platform knows the purchase already. */
  takeUp(purchase: Purchase): void {
    this.forgetFailure();
    // Nothing is sent and no new draft begins; the purchase is only remembered.
    this.fState.purchase = purchase;
  }

  /** The purchase is known, and nothing more could be learned of it: whoever named it hears of that. */
  failToRead(): void {
    const errorMessage = this.gTranslationService.translate('Complaints.alert.canNotFetchFromBackend');
    // The purchase itself stays in the state, unlike the message, which forgetFailure clears.
    Object.assign(this.fState, { isError: true, errorMessage });
  }

  resetOrderData(): void {
    // The purchase that was named last outlives the reset; only what was typed and the failure go.
    this.fState.form = atRest().form;
    this.forgetFailure();
  }

  forgetFailure(): void {
    Object.assign(this.fState, { isError: false, errorMessage: null });
  }

  sendHarvesterEvent({ error, ...data }: { error?: unknown; [name: string]: unknown }): void {
    this.gHarvesterService.sendEvent({
      eventType: ComplaintHarvesterEvents.COMPLAINT_LOGIN_FORM_ACTION,
      location: ComplaintHarvesterLocations.COMPLAINT_MODAL_NO_LOGIN_FORM,
      data: { ...data, error: error ? JSON.stringify(error) : undefined },
    });
  }

  private get typedNumber(): string {
    return this.fState.form.orderNumber;
  }

  private fits(pattern: RegExp | null | undefined, looksSo: boolean): boolean {
    // Null and undefined differ here. Null means that the shop has no pattern, so the look
    // decides; undefined means that none is loaded, so nothing fits. The patterns carry no g flag,
    // so test() keeps no position between calls and repeated reads agree.
    return pattern === null ? looksSo : (pattern?.test(this.typedNumber) ?? false);
  }

  /** Without a captcha, which is good for one request, a lost answer is no reason to stop. */
  private async sendListed(name: string, purchase: Purchase): Promise<void> {
    try {
      // A repeat goes through the whole of send, so it triggers the start event again before the
      // number is registered.
      await repeatIfLost(() => this.send(purchase));
    } catch (error) {
      // The error ends here because send has already put it into the state, where callers have to
      // look for it.
      this.gLogger.warn(`ComplaintOrderNumberService:${name}`, 'Cannot set order number', error);
    }
  }

  private register({ number, email, total }: Purchase): Promise<void> {
    const repository = this.gComplaintOrderNumberRepository;
    // The e-mail address wins if both are given. Comparing with undefined lets a total of 0 count
    // as proof.
    if (email !== undefined) return repository.setOrderNumberByNumberAndEmail(number, email);
    if (total !== undefined) return repository.setOrderNumberByNumberAndSum(number, total);
    // Thrown at once and not as a rejected promise; send catches it all the same, since its call
    // stands inside the try.
    throw new Error('Nothing proves the purchase');
  }

  /** Each attempt begins a draft of its own. */
  private async send(purchase: Purchase): Promise<void> {
    // Awaited before the state is touched, so whatever listeners clear on a new start can't wipe
    // the purchase set below. If it fails, nothing is marked as loading.
    await this.gEvents.trigger(StartComplaintProcessEvent);
    // Held on to, so that the outcome lands on the same object that was marked as loading, even if
    // fState is replaced meanwhile.
    const state = this.fState;
    // The purchase is set before the platform answers, and stays when it is refused.
    Object.assign(state, { isError: false, errorMessage: null, isLoading: true, purchase });
    try {
      await this.register(purchase);
    } catch (error) {
      state.isError = true;
      state.errorMessage = otherReasonOf(error, this.gTranslationService);
      throw error;
    } finally {
      state.isLoading = false;
    }
  }
}

function toGrosze(amount: number): number {
  // Rounding is needed because of binary fractions: 19.99 * 100 gives 1998.9999999999998, which
  // has to become 1999.
  return Math.round(amount * 100);
}
