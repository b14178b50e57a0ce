/*
 * Lets the shared address fields edit one address group of the older cart form as an
 * `EditedAddress`. A read of `state.address` goes through a proxy that derives the value from the
 * form of `CartAddressForm` each time, and a write through it ends in `fillAddress`, which changes
 * that same form. Rules and country or phone changes also go through the service, chosen by the
 * group given to the constructor. The postcode's touched flag is the one piece of editing state
 * held here.
 */
import { Reactive } from '@/framework/state/stateProperties';
import { EMAIL_RULES, nipRulesOf, postcodeRulesOf } from '@/services/address/addressRules';
import type { EditedAddress } from '@/services/address/EditedAddress';
import { type AddressForm, DEFAULT_COUNTRY, DEFAULT_PHONE_PREFIX } from '@/services/address/contract/records';
import type { Rules } from '@/services/forms/rules/parseRules';
import { EAddressType } from '@/services/payment/contract/checkoutEnums';
import type { CartAddressForm } from './CartAddressForm';

/** The addresses of the form, by the names under which the platform refuses their fields. */
const TYPES = {
  address: EAddressType.MAIN,
  delivery: EAddressType.SHIPPING,
  invoice: EAddressType.BILLING,
  invoiceRecipient: EAddressType.BILLING_RECIPIENT,
  airConditionerAddress: EAddressType.INSTALLATION_SITE,
} as const;
export type AddressGroup = keyof typeof TYPES;

type Change = Parameters<EditedAddress['fillAddress']>[0];

/**
 * The shared fields say `company_name` where the form says `company`; other names pass unchanged.
 * The cast checks nothing, so an unknown name would reach the form as it is.
 */
const keyOf = (field: string) => (field === 'company_name' ? 'company' : field) as keyof AddressForm;

/** One address of the retailer's own checkout, for the fields that every address form shares. */
export class EditedCartAddress implements EditedAddress {
  readonly state: EditedAddress['state'];

  @Reactive() private fIsPostCodeTouched = false;

  constructor(
    private readonly fService: CartAddressForm,
    private readonly fGroup: AddressGroup,
  ) {
    // An arrow function keeps the instance: inside the getter below, `this` would be the state
    // object.
    const isTouched = () => this.fIsPostCodeTouched;
    this.state = {
      address: this.fields(),
      get isPostCodeTouched() {
        return isTouched();
      },
    };
  }

  get rules(): EditedAddress['rules'] {
    const { address, delivery, recipient, airConditionerAddress } = this.fService.rules;
    // The delivery rules serve as the base for the groups without a full rule set of their own.
    // Empty rules for `company` and `nip` are overridden where a group needs them.
    const common = { ...delivery, email: EMAIL_RULES, phone_prefix: 'required', company: '', nip: '' as Rules };
    const postcode = postcodeRulesOf(this.countryData);
    const nip = nipRulesOf(this.countryData, this.isDefaultCountry);
    switch (this.fGroup) {
      case 'address':
        return { ...address, postcode, nip };
      case 'invoice':
        // Later keys win, so the blank phone rule replaces the required one that comes with
        // `address`.
        return { ...address, postcode, nip, phone: '' };
      case 'invoiceRecipient':
        return { ...common, company: 'required', nip: 'nip|required', phone: recipient.phone };
      case 'airConditionerAddress':
        return { ...common, ...airConditionerAddress };
      default:
        return common;
    }
  }

  get messages() {
    // The tax number is checked by differently named rules depending on group and country, so the
    // same text stands under both names.
    const message = this.fService.gTranslationService.translate('Form.validation.messages.nipFull');
    return { nip: { multiple_regex: message, nip: message } };
  }

  get isDefaultCountry(): boolean {
    const { country } = this.state.address;
    return country === DEFAULT_COUNTRY || this.fService.gCountriesService.isDefaultCountry(country);
  }

  get isMainType(): boolean {
    return this.fGroup === 'address';
  }

  fillAddress(change: Change): void {
    // Null and undefined become empty strings, so clearing a field never leaves null in the form:
    // `{ company_name: null }` is stored as `{ company: '' }`. Fields that the change doesn't name
    // keep their values.
    const fields = Object.fromEntries(Object.entries(change).map(([field, value]) => [keyOf(field), value ?? '']));
    Object.assign(this.form, fields);
  }

  /** Orders are delivered within Poland only, so a buyer from abroad gives another address for that. */
  setCountry(country: string): void {
    // The state reads in lower case and the service is given upper case, so both sides must be
    // brought to one case before comparing. The same country again changes nothing, not even the
    // delivery switch.
    if (country.toLowerCase() === this.state.address.country) return;
    const code = country.toUpperCase();
    if (this.fGroup === 'invoice') return this.fService.setInvoiceCountry(code);
    const wasDefault = this.isDefaultCountry;
    this.fService.setCountry(code);
    // The getter is read again after the change. From the default country to a foreign one,
    // `wasDefault` is true and the other delivery address is switched on; on the way back it is
    // switched off. Between two foreign countries the buyer's choice stays.
    if (this.isDefaultCountry !== wasDefault) this.fService.setOtherDeliveryAddressState(wasDefault);
  }

  setPostCodeTouched(isTouched: boolean): void {
    this.fIsPostCodeTouched = isTouched;
  }

  setPhoneRule(rule: string): void {
    if (this.fGroup === 'address') this.fService.changeAddressPhoneNumberRule(rule);
    if (this.fGroup === 'delivery') this.fService.changeDeliveryPhoneNumberRule(rule);
    if (this.fGroup === 'invoiceRecipient') this.fService.changeRecipientPhoneNumberRule(rule);
  }

  /**
   * Looked up at each access, because the service may put a new object in the group's place; a
   * kept reference would then write to the dropped one.
   */
  private get form(): AddressForm {
    return this.fService.form[this.fGroup];
  }

  private get countryData() {
    return this.fService.gCountriesService.getCountryDataByISOName(this.state.address.country);
  }

  /** The form's own fields, which are replaced as a whole now and then. */
  private fields(): EditedAddress['state']['address'] {
    const read = (field: string) => {
      if (field === 'address_type') return TYPES[this.fGroup];
      const { country, country_iso_name: isoName, phone_prefix: prefix } = this.form;
      // The ISO name goes before the country, and empty values fall through: '' and 'DE' give
      // 'de'.
      if (field === 'country') return (isoName || country || DEFAULT_COUNTRY).toLowerCase();
      return field === 'phone_prefix' ? prefix || DEFAULT_PHONE_PREFIX : (this.form[keyOf(field)] ?? '');
    };
    // The target stays empty, so fields must be read by name: spreading the proxy or listing its
    // keys gives nothing. Symbols go to the target.
    return new Proxy({} as EditedAddress['state']['address'], {
      get: (target, field) => (typeof field === 'string' ? read(field) : Reflect.get(target, field)),
      set: (_target, field, value) => {
        // A number that is typed belongs to no entry of the address book.
        if (field === 'nip' && this.isMainType) this.fService.clearSelectedAddressId();
        this.fillAddress({ [field]: value });
        // A set trap that returns a falsy value makes the assignment throw in strict mode.
        return true;
      },
    });
  }
}
