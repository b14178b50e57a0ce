import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { isEqual } from '@/framework/utils/objects/isEqual';
import type { Country } from '@/services/common/lookups/CountriesRepository';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import { Common } from '@/services/common/identifiers';
import type { PhoneService } from '@/services/common/lookups/PhoneService';
import type { CustomerAddress } from '@/services/customer/records';
import { buildPhoneValidationRules } from '@/services/forms/buildPhoneValidationRules';
import type { Rules } from '@/services/forms/rules/parseRules';
import { EAddressType, EClientType } from '@/services/payment/contract/checkoutEnums';
import { EMAIL_RULES, NAME_RULES, nipRulesOf, postcodeRulesOf, STREET_RULES } from './addressRules';
import { type AddressDraft, type CartAddressData, DEFAULT_COUNTRY, DEFAULT_PHONE_PREFIX } from './contract/records';

type AddressChange = { [Field in keyof CartAddressData]?: CartAddressData[Field] | null };

const COMPARED = ['street', 'house_number', 'apartment_number', 'city', 'postcode', 'phone'] as const;

/**
 * One address of the checkout, with its rules. The manager makes them all anew with each reload of the cart, so
 * ask it for one each time and never keep it.
 */
export class MarketplaceAddressService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Common.CountriesService) readonly gCountriesService!: CountriesService;
  @inject(Common.PhoneService) readonly gPhoneService!: PhoneService;

  @Reactive() readonly state = {
    /** The customer or the cart asked for it. */
    isVisible: false,
    /** The transport or the payment forbids it. */
    isBlocked: false,
    isForceVisible: false,
    isPostCodeTouched: false,
    /** Filled with a company's entry of the address book. */
    isOfCompany: false,
    typed: {} as Record<string, string>,
    address: {
      address_type: EAddressType.MAIN,
      client_type: EClientType.PERSON,
      first_name: null,
      last_name: null,
      company_name: null,
      email: null,
      street: null,
      house_number: null,
      apartment_number: null,
      city: null,
      postcode: null,
      nip: null,
      phone: null,
      phone_prefix: DEFAULT_PHONE_PREFIX,
      country: DEFAULT_COUNTRY,
      save_as_default: false,
    } satisfies CartAddressData as CartAddressData,
  };

  @Reactive() private fHeld = this.copyState();

  /** It has neither an address type nor a client type, so whatever is filled with it keeps its own. */
  static convertCustomerAddressToCartType(entry: CustomerAddress): AddressChange {
    const { apartment_number, city, email, house_number, postcode, street, first_name, last_name, nip } = entry;
    return {
      apartment_number,
      city,
      house_number,
      postcode,
      street,
      first_name,
      last_name,
      nip,
      // Most entries have none, and the customer's own shouldn't be wiped out by that.
      ...(email && { email }),
      company_name: entry.company,
      phone: entry.phone ?? entry.phone_number,
      phone_prefix: entry.phone_prefix ?? DEFAULT_PHONE_PREFIX,
      country: entry.country_iso_name ?? DEFAULT_COUNTRY,
    };
  }

  /** Only a visible address is shown and sent. */
  get isVisible(): boolean {
    return !this.state.isBlocked && (this.state.isForceVisible || this.state.isVisible);
  }

  get isMainType(): boolean {
    return this.state.address.address_type === EAddressType.MAIN;
  }

  get isShippingType(): boolean {
    return this.state.address.address_type === EAddressType.SHIPPING;
  }

  get isBillingType(): boolean {
    return this.state.address.address_type === EAddressType.BILLING;
  }

  get isBillingRecipientType(): boolean {
    return this.state.address.address_type === EAddressType.BILLING_RECIPIENT;
  }

  get isDefaultPhonePrefix(): boolean {
    return this.state.address.phone_prefix === DEFAULT_PHONE_PREFIX;
  }

  get countryData(): Country | null {
    return this.gCountriesService.getCountryDataByISOName(this.state.address.country);
  }

  /** Also while the list of countries couldn't be had. */
  get isDefaultCountry(): boolean {
    const { country } = this.state.address;
    return !country || country === DEFAULT_COUNTRY || this.gCountriesService.isDefaultCountry(country);
  }

  /** What the customer has changed since `markHeld`, if anything. */
  get draft(): AddressDraft | null {
    const { address, isVisible } = this.copyState();
    const held = this.fHeld;
    const fields = Object.keys({ ...address, ...held.address }) as (keyof CartAddressData)[];
    const changed = fields.filter((field) => (address[field] || null) !== (held.address[field] || null));
    // The form itself names the town of the delivery's postcode, before anybody has typed a street.
    const isSame = changed.every((field) => field === 'city' && !address.street);
    const { isOfCompany } = this.state;
    return isSame && isVisible === held.isVisible ? null : { address, isVisible, isOfCompany, held };
  }

  /** By field of the form, where the company's name is "company". */
  get rules() {
    const required = this.isBillingRecipientType ? '' : 'required';
    return {
      ...NAME_RULES,
      ...STREET_RULES,
      postcode: postcodeRulesOf(this.countryData),
      email: EMAIL_RULES,
      phone: [required, this.phoneRule].filter(Boolean).join('|'),
      phone_prefix: required,
      company: this.isShippingType ? '' : 'required|min:3',
      nip: this.nipRules,
    };
  }

  get nipRules(): Rules {
    return nipRulesOf(this.countryData, this.isDefaultCountry, !this.isBillingRecipientType);
  }

  get nipMessages(): Record<string, string> {
    const message = this.gTranslationService.translate('Form.validation.messages.nipFull');
    return { multiple_regex: message, nip: message };
  }

  get messages() {
    return { nip: this.nipMessages };
  }

  setVisible(isVisible: boolean): void {
    this.state.isVisible = isVisible;
  }

  setBlocked(isBlocked: boolean): void {
    this.state.isBlocked = isBlocked;
  }

  setForceVisible(isForced: boolean): void {
    this.state.isForceVisible = isForced;
  }

  setPostCodeTouched(isTouched: boolean): void {
    this.state.isPostCodeTouched = isTouched;
  }

  /** What only made sense in the old country goes, unless it is to be kept. */
  setCountry(country: string, keepFields = false): void {
    const before = this.state.address.country;
    if (before === country.toLowerCase()) return;
    this.fillAddress(before && !keepFields ? { country, postcode: '', nip: '', city: '' } : { country });
  }

  /** Every field that is named is overwritten, but prefix and country never by nothing. */
  fillAddress(change: AddressChange): void {
    const { address } = this.state;
    Object.assign(address, change, {
      phone_prefix: change.phone_prefix ?? address.phone_prefix,
      country: (change.country ?? address.country).toLowerCase(),
    });
  }

  /** The cart has the address as it stands. */
  markHeld(): void {
    this.fHeld = this.copyState();
  }

  /** The cart has dropped the address while something forbids it, and is to get it back afterwards. */
  markDropped(): void {
    this.fHeld.isVisible = false;
  }

  /** A payment may ask for a type of client that the customer hasn't chosen: it goes with the payment. */
  forceClientType(type: EClientType): void {
    this.fillAddress({ client_type: type });
    this.fHeld.address.client_type = type;
  }

  fillDraft({ address, isVisible, isOfCompany, held }: AddressDraft): void {
    const isTypeChosen = address.client_type !== held.address.client_type;
    const { client_type } = isTypeChosen ? address : this.state.address;
    this.fillAddress({ ...address, client_type });
    this.setVisible(isVisible);
    this.state.isOfCompany = isOfCompany;
  }

  /** A party to the purchase is a person or a company, never both. */
  clearCompanyAndPersonFields(): void {
    if (!this.isMainType && !this.isBillingType) return;
    const isCompany = this.state.address.client_type === EClientType.COMPANY;
    this.fillAddress(isCompany ? { first_name: '', last_name: '' } : { company_name: '', nip: '' });
  }

  /** The fields that count for this kind of address and client. */
  getUnifiedAddressData(address: AddressChange): Record<string, string> {
    const isPerson = this.state.address.client_type === EClientType.PERSON;
    const fields = [
      ...COMPARED,
      ...(this.isMainType ? (['email'] as const) : []),
      ...(this.isShippingType ? (['company_name'] as const) : []),
      ...(isPerson ? (['first_name', 'last_name'] as const) : (['company_name', 'nip'] as const)),
    ];
    return {
      ...Object.fromEntries(fields.map((field) => [field, address[field] ?? ''])),
      phone_prefix: address.phone_prefix ?? DEFAULT_PHONE_PREFIX,
      country: (address.country ?? DEFAULT_COUNTRY).toUpperCase(),
    };
  }

  isSameAddress(other: AddressChange): boolean {
    return isEqual(this.getUnifiedAddressData(this.state.address), this.getUnifiedAddressData(other));
  }

  /** Whether choosing the entry of the address book would change nothing. */
  isSameAsEntry(entry: CustomerAddress): boolean {
    const { email } = this.state.address;
    return this.isSameAddress({ email, ...MarketplaceAddressService.convertCustomerAddressToCartType(entry) });
  }

  private copyState(): AddressDraft['held'] {
    const { address, isVisible } = this.state;
    return { address: { ...address }, isVisible };
  }

  /** Any number passes while nothing is known of the prefix's country. */
  private get phoneRule(): string {
    if (this.isDefaultPhonePrefix) return 'phone';
    const country = this.gPhoneService.state.prefixData.find(
      ({ prefix }) => prefix === this.state.address.phone_prefix,
    );
    return country ? buildPhoneValidationRules(country) : 'numeric';
  }
}
