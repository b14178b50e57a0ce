import { dataOf } from '@/api/answers';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import type { ApiMethod } from '@/api/records';
import { Repository } from '@/api/Repository';
import {
  AddressPersonType,
  type AddressRelationType,
  type CustomerAddress,
  type CustomerAddressFields,
} from '@/services/customer/records';

const ADDRESSES = '/customers/addresses';
const CANNOT_ADD = 'unable to add address';
const CANNOT_UPDATE = 'unable to update address';
const CANNOT_DELETE = 'unable to delete address';

/** The address book on the platform, where each relation has a resource for persons and one for companies. */
export class CustomerAddressRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  getAddresses(useV2 = false): Promise<CustomerAddress[]> {
    return this.explain(this.get(ADDRESSES, versionOf(useV2)), 'address loading error');
  }

  getAddressDetails(id: number): Promise<CustomerAddress> {
    return this.explain(this.get(`${ADDRESSES}/${id}`), 'Unable to load address details');
  }

  addTransportAddress(address: CustomerAddressFields): Promise<CustomerAddress> {
    return this.write('put', getTransportsUrl(address), address, CANNOT_ADD);
  }

  addBillingAddress(address: CustomerAddressFields): Promise<CustomerAddress> {
    return this.write('put', getBillingUrl(address), address, CANNOT_ADD);
  }

  updateTransportAddress(id: number, fields: CustomerAddressFields): Promise<CustomerAddress> {
    return this.write('post', `${getTransportsUrl(fields)}/${id}`, fields, CANNOT_UPDATE);
  }

  updateBillingAddress(id: number, fields: CustomerAddressFields): Promise<CustomerAddress> {
    return this.write('post', `${getBillingUrl(fields)}/${id}`, fields, CANNOT_UPDATE);
  }

  updateAccountAddress(id: number, fields: CustomerAddressFields): Promise<CustomerAddress> {
    return this.write('post', `${getAccountsUrl(fields)}/${id}`, fields, CANNOT_UPDATE);
  }

  deleteTransportAddress(address: CustomerAddress): Promise<void> {
    return this.write('delete', `${getTransportsUrl(address)}/${address.id}`, undefined, CANNOT_DELETE);
  }

  deleteBillingAddress(address: CustomerAddress): Promise<void> {
    return this.write('delete', `${getBillingUrl(address)}/${address.id}`, undefined, CANNOT_DELETE);
  }

  changeAddressType(id: number, relationType: AddressRelationType): Promise<CustomerAddress> {
    const body = { relation_type: relationType };
    return this.write('post', `${ADDRESSES}/${id}/relations`, body, 'unable to change address type');
  }

  /** The kinds of sales document that the checkout offers. */
  getInvoiceTypes<T = unknown>(useV2 = false): Promise<T> {
    return this.get<T>('/invoices/choices', versionOf(useV2), ApiErrorType.INVOICE);
  }

  private write<T>(method: ApiMethod, path: string, body: unknown, failure: string): Promise<T> {
    return this.explain(dataOf<T>(this.gOndrelApiService.request(method, path, body), this.errorType), failure);
  }

  private explain<T>(request: Promise<T>, message: string): Promise<T> {
    return request.catch((cause: ApiError) => {
      throw new ApiError({ type: cause.type, code: cause.code, data: cause.data, message, cause });
    });
  }
}

const getTransportsUrl = (address: CustomerAddressFields) => urlOf('transports', address);
const getBillingUrl = (address: CustomerAddressFields) => urlOf('billings', address);
const getAccountsUrl = (address: CustomerAddressFields) => urlOf('accounts', address);

function urlOf(relation: string, { type }: CustomerAddressFields): string {
  return `${ADDRESSES}/${relation}/${type === AddressPersonType.PERSON ? 'private-persons' : 'companies'}`;
}

function versionOf(useV2: boolean) {
  return useV2 ? { version: 'v2' } : undefined;
}
