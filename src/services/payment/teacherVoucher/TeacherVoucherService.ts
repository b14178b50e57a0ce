/*
 * Redeems a teacher's voucher in two steps and keeps its progress in one serializable state. The
 * voucher's code is stored with a fresh set of attempts, paymentInit asks for the SMS, and
 * paymentConfirm sends both codes. A success records the order's hash and erases the code, after
 * which findOrderToRedeem passes that order over. A failed request to the platform doesn't reject:
 * callers read isError, errorType and paymentStatus instead. The attempts lie in the user's
 * storage as well as in the state, so that they can be read back later.
 */
import { ApiError, isRefusal } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { OrderType, type PlacedOrder, type PlacedOrderPayment } from '@/services/order/contract/records';
import { Payment } from '../identifiers';
import {
  OrderPaymentStatusCode,
  TeacherVoucherErrorType,
  TeacherVoucherPaymentStatus,
  TeacherVoucherStorageKey,
} from '../contract/paymentCodes';
import type { TeacherVoucherRepository } from './TeacherVoucherRepository';

const CONFIRM_ATTEMPTS = 5;

/**
 * A function and not a constant, because the service changes its state in place: a shared object
 * would hand the old values back on a reset.
 */
const initialState = () => ({
  isBusy: false,
  isError: false,
  errorType: null as TeacherVoucherErrorType | null,
  isCodeValid: false,
  busyState: null as 'ADD_TO_CART' | 'REMOVE_FROM_CART' | null,
  voucherCode: null as string | null,
  orderUniqueHash: null as string | null,
  paymentStatus: null as TeacherVoucherPaymentStatus | null,
  /** SMS codes that may still be tried. */
  numberOfConfirmRequests: CONFIRM_ATTEMPTS,
});

/**
 * Paying with a teacher's laptop voucher: its code, then a code from an SMS. The voucher's code is money, so it
 * lies in the keychain, and only until it is redeemed or its owner leaves. Failures are told by the state.
 */
export class TeacherVoucherService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.SecureStorage) readonly gSecureStorage!: SecureStorage;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Payment.TeacherVoucherRepository) readonly gTeacherVoucherRepository!: TeacherVoucherRepository;

  @Serializable('Checkout:TeacherVoucherService.state') private fState = initialState();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  setBusy(isBusy: boolean): void {
    this.fState.isBusy = isBusy;
  }

  setError(isError: boolean): void {
    this.fState.isError = isError;
  }

  saveValidationStatus(isCodeValid: boolean): void {
    this.fState.isCodeValid = isCodeValid;
  }

  setErrorType(errorType: TeacherVoucherErrorType | null): void {
    this.fState.errorType = errorType;
  }

  setPaymentStatus(status: TeacherVoucherPaymentStatus): void {
    this.fState.paymentStatus = status;
  }

  /** Whose voucher is to be redeemed, by its hash, before anything else of the payment is due. */
  findOrderToRedeem(payment: PlacedOrderPayment, orders: PlacedOrder[]): PlacedOrder | undefined {
    // A payment that no longer waits for money has nothing to redeem, whatever voucher it still
    // names.
    const isOpen = payment.payment_status_code === OrderPaymentStatusCode.WAITING_FOR_PAYMENT;
    if (!payment.voucher_for_teacher || !isOpen) return undefined;
    const order = orders.find(
      ({ order_id, order_type }) => order_type === OrderType.ORDER && payment.order_ids.includes(order_id),
    );
    // The own record of redeemed hashes outweighs the payment's data. If the hash "a1" is on
    // record, its order gives undefined even while the payment still waits and names a voucher.
    return order && !this.redeemedOrders.includes(order.unique_hash) ? order : undefined;
  }

  async addToCart(): Promise<void> {
    Object.assign(this.fState, { busyState: 'ADD_TO_CART', isError: false });
    await this.gTeacherVoucherRepository
      .addToCart()
      .catch((error) => this.report('addToCart', 'Cannot add to cart', error));
  }

  async removeFromCart(): Promise<void> {
    Object.assign(this.fState, { busyState: 'REMOVE_FROM_CART', isError: false });
    await this.gTeacherVoucherRepository
      .removeFromCart()
      .catch((error) => this.report('removeFromCart', 'Cannot remove from cart', error));
  }

  /** A code comes with all its attempts. */
  async setCodeToStorage(code: string): Promise<void> {
    // Comes before the keychain is awaited, so the attempts are renewed even if the code can't be
    // kept.
    this.saveNumberOfConfirmRequests(CONFIRM_ATTEMPTS);
    // Without it the code is only typed again after a restart.
    await this.gSecureStorage
      .set(TeacherVoucherStorageKey.TEACHER_VOUCHER_CODE, code)
      .catch((error) => this.gLogger.warn('Checkout:TeacherVoucherService', 'Cannot keep the code', error));
  }

  async getCodeFromStorage(): Promise<string | null> {
    const stored = await this.gSecureStorage.get(TeacherVoucherStorageKey.TEACHER_VOUCHER_CODE);
    // A missing entry is read as the text 'null', which parses to null, so the state doesn't hold
    // on to an older code.
    this.fState.voucherCode = safeJsonParse<string>(stored ?? 'null');
    return this.fState.voucherCode;
  }

  saveNumberOfConfirmRequests(attempts: number): void {
    this.gUserStorage.set(TeacherVoucherStorageKey.NUMBER_OF_CONFIRM_REQUESTS, attempts, { ofCustomer: true });
    this.setAttempts(attempts);
  }

  /**
   * Brings the stored count back into the state. Only a missing count becomes five: a stored 0
   * stays 0 and raises the final error again.
   */
  checkNumberOfConfirmRequests(): void {
    this.setAttempts(
      this.gUserStorage.get<number>(TeacherVoucherStorageKey.NUMBER_OF_CONFIRM_REQUESTS) ?? CONFIRM_ATTEMPTS,
    );
  }

  async paymentInit(orderUniqueHash: string, voucherCode: string): Promise<void> {
    // The old error type has to go here, since a lost answer sets none and would otherwise show
    // the one before.
    Object.assign(this.fState, { orderUniqueHash, voucherCode, isBusy: true, isError: false, errorType: null });
    try {
      await this.gTeacherVoucherRepository.paymentInit(orderUniqueHash, voucherCode);
      this.setPaymentStatus(TeacherVoucherPaymentStatus.SMS_VERYFICATION);
    } catch (error) {
      this.blame(TeacherVoucherErrorType.CODE_ERROR, error);
      // Any failure leads back to the voucher's code, a lost answer included, though only a
      // refusal names an error type.
      this.setPaymentStatus(TeacherVoucherPaymentStatus.VOUCHER_VERYFICATION);
      this.report('paymentInit', 'Cannot init payment', error);
    } finally {
      this.setBusy(false);
    }
  }

  async paymentConfirm(orderUniqueHash: string, voucherCode: string, smsCode: string): Promise<void> {
    Object.assign(this.fState, { isBusy: true, isError: false, errorType: null });
    try {
      await this.gTeacherVoucherRepository.paymentConfirm(orderUniqueHash, voucherCode, smsCode);
      this.setPaymentStatus(TeacherVoucherPaymentStatus.COMPLETED);
      // The hash is recorded before the code is erased, and the list is copied, so earlier orders
      // stay on it.
      const redeemed = [...this.redeemedOrders, orderUniqueHash];
      this.gUserStorage.set(TeacherVoucherStorageKey.REDEEMED_ORDERS, redeemed, { ofCustomer: true });
      // A keychain that fails to remove the code is only logged in there, so it can't turn a
      // completed payment into a failed one.
      await this.forgetCode();
    } catch (error) {
      // Must come before the count is lowered. With one attempt left this sets SMS_ERROR, then the
      // count falls to 0 and puts MAX_TRIES_EXCEEDED over it; the other way round the customer
      // would be told to try again.
      this.blame(TeacherVoucherErrorType.SMS_ERROR, error);
      // Only a refusal costs an attempt, so 5 becomes 4, while a lost answer leaves 5. The count
      // stops at 0.
      if (isRefusal(error)) this.saveNumberOfConfirmRequests(Math.max(this.fState.numberOfConfirmRequests - 1, 0));
      this.report('paymentConfirm', 'Cannot confirm payment', error);
    } finally {
      this.setBusy(false);
    }
  }

  /** The new order is still to be paid, with the code that was given for it. */
  @OnEvent(OrderMadeEvent)
  onOrderMade(): void {
    // The voucher's code and the attempts are left alone; the completed status of the order before
    // must not pass for this one's.
    Object.assign(this.fState, { paymentStatus: null, orderUniqueHash: null, isError: false, errorType: null });
  }

  @OnEvent(CustomerLeftEvent)
  async onCustomerLeft(): Promise<void> {
    // Replaces the state at once, before the keychain is awaited, so nothing of the customer is
    // left in it meanwhile.
    this.fState = initialState();
    await this.forgetCode();
  }

  /** By their hashes. The platform may go on naming their vouchers. */
  private get redeemedOrders(): string[] {
    return this.gUserStorage.get(TeacherVoucherStorageKey.REDEEMED_ORDERS) ?? [];
  }

  private setAttempts(attempts: number): void {
    this.fState.numberOfConfirmRequests = attempts;
    // Holds for a count read from storage too, so a customer without attempts sees the error
    // before sending anything.
    if (attempts <= 0)
      Object.assign(this.fState, { isError: true, errorType: TeacherVoucherErrorType.MAX_TRIES_EXCEEDED });
  }

  /** Only what was refused can be wrong: after a lost answer the code may even be redeemed. */
  private blame(type: TeacherVoucherErrorType, error: unknown): void {
    if (isRefusal(error)) this.setErrorType(isTooOften(error) ? TeacherVoucherErrorType.MAX_TRIES_EXCEEDED : type);
  }

  private async forgetCode(): Promise<void> {
    this.fState.voucherCode = null;
    // Without a stored count the next check starts from five again.
    this.gUserStorage.remove(TeacherVoucherStorageKey.NUMBER_OF_CONFIRM_REQUESTS);
    await this.gSecureStorage
      .remove(TeacherVoucherStorageKey.TEACHER_VOUCHER_CODE)
      .catch((error) => this.gLogger.warn('Checkout:TeacherVoucherService', 'Cannot remove the code', error));
  }

  private report(operation: string, message: string, error: unknown): void {
    // Set for lost answers as well, so isError with a null errorType means that the outcome is
    // unknown.
    this.setError(true);
    this.gLogger.warn(`Checkout:TeacherVoucherService.${operation}()`, message, error);
  }
}

function isTooOften(error: unknown): boolean {
  // The code is compared as text. 429 is the HTTP status for too many requests.
  return error instanceof ApiError && error.code === '429';
}
