/*
 * Writes the cart's addresses, invoice settings and e-mail to the platform, and shapes the errors
 * that come back. Most writes run inside `repeatIfLost`, with the error handling attached outside
 * it, so that it sees only the final failure. From there an error takes one of several ways:
 * `logged` warns and passes it on unchanged, `sendForm` and `setInvoiceType` rebuild it with
 * messages by field, and `asUnknownError` replaces its code. `deleteRecipientBillingAddress` hands
 * it on as it comes.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { InvoiceConstants } from '@/services/cart/contract/constants';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportRepository } from '@/services/delivery/TransportRepository';
import type { AddressForm, CartAddressData, CartAddressesPayload, PostcodeParams } from './contract/records';

const { VALIDATION_FAILED, UNKNOWN_ERROR } = InvoiceConstants.AddressErrorCode;

/** The cart's addresses and its sales document. What a customer has typed never goes into the log. */
export class CheckoutAddressRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Delivery.TransportRepository) readonly gTransportRepository!: TransportRepository;

  protected override readonly errorType = ApiErrorType.CART;

  /** A refusal names its reason in `error_code`. */
  async setPostcode(params: PostcodeParams): Promise<void> {
    await this.logged('setPostcode', 'Cannot set postcode', this.gTransportRepository.setPostcode(params));
  }

  /** A refusal's data are `FieldErrors`. */
  setCartAddressesMP(addresses: readonly CartAddressData[]): Promise<void> {
    const request = repeatIfLost(() => this.put('/mp/carts/addresses', addresses));
    return this.logged('setCartAddressesMP', 'Cannot set addresses', request);
  }

  setAllCartAddresses(payload: CartAddressesPayload, useV2 = false): Promise<void> {
    const request = repeatIfLost(() => this.post<void>('/carts/addresses', payload, { version: useV2 ? 'v2' : 'v1' }));
    return this.logged('setAllCartAddresses', 'Cannot set addresses', request);
  }

  setAddressForPerson(address: AddressForm): Promise<unknown> {
    return this.sendForm('address', '/carts/account-address-private-persons', address);
  }

  setAddressForCompany(address: AddressForm): Promise<unknown> {
    return this.sendForm('address', '/carts/account-address-companies', address);
  }

  setTransportAddressForPerson(address: AddressForm): Promise<unknown> {
    return this.sendForm('transport', '/carts/transport-address-private-persons', address);
  }

  setTransportAddressForCompany(address: AddressForm): Promise<unknown> {
    return this.sendForm('transport', '/carts/transport-address-companies', address);
  }

  setBillingAddressForPerson(address: AddressForm): Promise<unknown> {
    return this.sendForm('billing', '/carts/billing-address-private-persons', address);
  }

  setBillingAddressForCompany(address: AddressForm): Promise<unknown> {
    return this.sendForm('billing', '/carts/billing-address-companies', address);
  }

  removeAccountAddress(): Promise<void> {
    return this.remove('/carts/account-address').catch(asUnknownError);
  }

  removeTransportAddress(): Promise<void> {
    return this.remove('/carts/transport-address').catch(asUnknownError);
  }

  removeBillingAddress(): Promise<void> {
    return this.remove('/carts/billing-address').catch(asUnknownError);
  }

  removeAirConditionerTransportAddress(): Promise<void> {
    return this.remove('/carts/installation-site-address').catch(asUnknownError);
  }

  deleteRecipientBillingAddress(): Promise<void> {
    return this.remove('/carts/billing-recipient-address');
  }

  setInvoiceStatus(isInvoice: boolean): Promise<void> {
    return this.post('/carts/invoice/status', { status: Number(isInvoice) }).catch(asUnknownError);
  }

  setInvoiceType(type: string, isProforma = false): Promise<unknown> {
    // False becomes undefined, which JSON leaves out, so `is_proforma` is either true or absent.
    // The type arrives as text and is sent as a number: '2' goes out as 2.
    const body = { invoice_type: Number(type), is_proforma: isProforma || undefined };
    return repeatIfLost(() => this.post('/carts/invoice/type', body)).catch((cause: ApiError) => {
      // The refusal's `status` is put in a list under `invoiceType`, the same shape that
      // `sendForm` gives its fields. Without data the list holds undefined.
      throw fieldFailure(cause, { invoiceType: [(cause.data as { status?: string } | undefined)?.status] });
    });
  }

  setB2BEmail(email: string): Promise<void> {
    return this.put('/carts/b2b/email', { email }).catch(asUnknownError);
  }

  loadCompanyCartPaymentInfo(zone: string): Promise<{ content: string }[]> {
    return this.get({ url: '/pages', query: { filter: { places: ['cart'], zones: [zone] } } });
  }

  private remove(path: string): Promise<void> {
    return repeatIfLost(() => this.delete(path));
  }

  private sendForm(scope: string, path: string, address: AddressForm): Promise<unknown> {
    return repeatIfLost(() => this.post(path, address)).catch((cause: ApiError) => {
      // The scope keeps equal field names of different forms apart: for 'billing', a refusal with
      // { city: 'Required' } becomes { 'billing.city': ['Required'] }. A refusal without data
      // gives an empty object, so the caller still gets an `ApiError`, only with no field to mark.
      const fields = Object.entries(cause.data ?? {}).map(([field, message]) => [`${scope}.${field}`, [message]]);
      throw fieldFailure(cause, Object.fromEntries(fields));
    });
  }

  private logged<T>(operation: string, message: string, request: Promise<T>): Promise<T> {
    return request.catch((error: ApiError) => {
      // Only the code is logged, since the error's data can repeat what the customer has typed.
      // The same error is thrown again, so callers can still read its data.
      this.gLogger.warn(`CheckoutAddressRepository:${operation}`, message, error.code);
      throw error;
    });
  }
}

function fieldFailure(cause: ApiError, data: object): ApiError {
  // The code is text, so it is compared with '400' and not with a number. '400' gives
  // `VALIDATION_FAILED`, while '500' or a missing code gives `UNKNOWN_ERROR`; the result serves as
  // the message too.
  const code = cause.code === '400' ? VALIDATION_FAILED : UNKNOWN_ERROR;
  return new ApiError({ type: cause.type, code, message: code, data, cause });
}

function asUnknownError(cause: ApiError): never {
  // Type and message are kept and the data are not copied; they can be reached through `cause`
  // only. Returning never lets the callers' promises keep their own type.
  throw new ApiError({ type: cause.type, code: UNKNOWN_ERROR, message: cause.message, cause });
}
