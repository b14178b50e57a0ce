import { EClientType } from '@/services/payment/contract/checkoutEnums';
import {
  type AddressForm,
  type CartAddressesPayload,
  DEFAULT_COUNTRY,
  type StreetAddress,
} from '@/services/address/contract/records';

/** Puts one payload together: first the type of client, then the account address, then any others. */
export class CartAddressBuilder {
  private fIsCompany?: boolean;
  private fAccount?: AddressForm;
  private readonly fOthers: Partial<Record<'transport' | 'billing' | 'recipient' | 'installation', AddressForm>> = {};

  get isCompany(): boolean {
    if (this.fIsCompany === undefined)
      throw new Error('CartAddressBuilder: Cannot proceed without setting isCompany field.');
    return this.fIsCompany;
  }

  setIsCompany(isCompany: boolean): void {
    this.fIsCompany = isCompany;
  }

  addAccountAddress(address: AddressForm): void {
    this.fAccount = this.strip(address);
  }

  addCustomDeliveryAddress(address: AddressForm): void {
    this.fOthers.transport = this.strip({ ...address, email: this.requireAccount().email, country: 'PL' });
  }

  addCustomBillingAddress({ phone: _phone, phone_prefix: _prefix, ...address }: AddressForm): void {
    this.fOthers.billing = this.strip({ ...address, email: this.requireAccount().email });
  }

  addCustomBillingRecipientAddress(address: AddressForm): void {
    this.requireAccount();
    this.fOthers.recipient = this.strip(address.phone ? address : { ...address, phone_prefix: '' });
  }

  addCustomAirConditionerDeliveryAddress(address: StreetAddress): void {
    const { email, first_name, last_name, phone } = this.requireAccount();
    this.fOthers.installation = this.strip({
      ...address,
      email,
      first_name,
      last_name,
      phone,
      country: DEFAULT_COUNTRY,
    });
  }

  /** Only a company has an invoice recipient, only a person an installation site. */
  build(): CartAddressesPayload {
    if (!this.fAccount) throw new Error('CartAddressBuilder: cannot build payload without account address set.');
    const type = this.isCompany ? EClientType.COMPANY : EClientType.PERSON;
    const { transport, billing, recipient, installation } = this.fOthers;
    return {
      address_type: type,
      [`${type}_account_address`]: this.fAccount,
      ...(transport && { [`${type}_transport_address`]: transport }),
      ...(billing && { [`${type}_billing_address`]: billing }),
      ...(recipient && this.isCompany && { company_billing_recipient_address: recipient }),
      ...(installation && !this.isCompany && { person_installation_site_address: installation }),
    };
  }

  private requireAccount(): AddressForm {
    if (!this.fAccount) throw new Error('CartAddressBuilder: cannot add custom delievery address without address.');
    return this.fAccount;
  }

  private strip(address: AddressForm): AddressForm {
    const { city_non_pl: _city, operatorCallSessionId: _session, full_name: _name, company, nip, ...rest } = address;
    return { ...rest, ...(company && { company }), ...(this.isCompany && nip !== undefined && { nip }) };
  }
}
