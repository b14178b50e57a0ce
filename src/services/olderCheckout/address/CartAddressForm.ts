import { CartAddressService } from '@/services/address/CartAddressService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive, Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import { Common } from '@/services/common/identifiers';
import type { PhoneService } from '@/services/common/lookups/PhoneService';
import { AddressPersonType, type CustomerAddress } from '@/services/customer/records';
import { buildPhoneValidationRules } from '@/services/forms/buildPhoneValidationRules';
import type { PosInpostService } from '@/services/points/carriers/PosInpostService';
import { Points } from '@/services/points/identifiers';
import {
  type AddressForm,
  DEFAULT_COUNTRY,
  DEFAULT_PHONE_PREFIX,
  type StreetAddress,
} from '@/services/address/contract/records';
import { blank, COMPANY_FIELDS, formOf, NAME_FIELDS, STREET_FIELDS } from './addressForms';
import { EditedCartAddress } from './EditedCartAddress';
import { type CartAddressFormModel, cartAddressRules, CartAddressStateDefaults } from './cartAddressModel';

/** The form model of the retailer's own cart and its rules: what can be read and changed without a request. */
export abstract class CartAddressForm extends CartAddressService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Common.CountriesService) readonly gCountriesService!: CountriesService;
  @inject(Common.PhoneService) readonly gPhoneService!: PhoneService;
  @inject(Points.PosInpostService) readonly gPosInpostService!: PosInpostService;

  @Serializable('Cart:CartAddressService.state') override readonly state = CartAddressStateDefaults();
  @Reactive() private readonly fPhoneRules = { address: 'phone:pl', delivery: 'phone', recipient: 'phone:pl' };

  /** The form's addresses as their fields edit them. */
  readonly edited = {
    address: new EditedCartAddress(this, 'address'),
    delivery: new EditedCartAddress(this, 'delivery'),
    invoice: new EditedCartAddress(this, 'invoice'),
    invoiceRecipient: new EditedCartAddress(this, 'invoiceRecipient'),
    airConditionerAddress: new EditedCartAddress(this, 'airConditionerAddress'),
  };

  override get form(): CartAddressFormModel {
    return this.state.model;
  }

  get rules() {
    return cartAddressRules(this.isCompany, this.isCountryPL, this.fPhoneRules);
  }

  get companyRule(): string {
    return this.rules.address.company;
  }

  get nipRule(): string {
    return this.rules.address.nip;
  }

  get alertMessage(): { postCode: string } {
    return { postCode: this.gTranslationService.translate('Form.Address.PostCodeNotFound') };
  }

  get hasConsents(): boolean {
    return this.state.consents.length > 0;
  }

  get isCompany(): boolean {
    return this.form.isCompany;
  }

  get isCountryPL(): boolean {
    return this.form.address.country?.toLowerCase() === DEFAULT_COUNTRY;
  }

  get isDefaultCountry(): boolean {
    const { country } = this.form.address;
    return !country || this.isCountryPL || this.gCountriesService.isDefaultCountry(country);
  }

  get isInvalidPrefix(): boolean {
    return this.gPosInpostService.state.isInvalidPrefix;
  }

  get hasAnyOtherAddressSelected(): boolean {
    return this.form.otherDeliveryAddress || this.form.otherInvoiceAddress || this.form.otherInvoiceRecipientAddress;
  }

  /** By what is typed, also before the platform has it. */
  override get isLeasingDisabled(): boolean {
    return this.isCompany && (!this.isCountryPL || this.hasAnyOtherAddressSelected);
  }

  get displayInstallationAddress(): boolean {
    return Boolean(this.embedded?.displayInstallationAddress);
  }

  setIsCompany(isCompany: boolean): void {
    this.form.isCompany = isCompany;
  }

  changeStateFormAddress(fields: Partial<AddressForm>): void {
    this.form.address = { ...this.form.address, ...fields };
  }

  changeStateFormDelivery(fields: Partial<AddressForm>): void {
    this.form.delivery = { ...this.form.delivery, ...fields };
  }

  changeStateFormInvoice(fields: Partial<AddressForm>): void {
    this.form.invoice = { ...this.form.invoice, ...fields };
  }

  changeStateFormInvoiceRecipient(fields: Partial<AddressForm>): void {
    this.form.invoiceRecipient = { ...this.form.invoiceRecipient, ...fields };
  }

  changeAirConditionerAddress(fields: Partial<StreetAddress>): void {
    this.form.airConditionerAddress = { ...this.form.airConditionerAddress, ...fields };
  }

  clearAirConditionerAddress(): void {
    this.changeAirConditionerAddress(blank(STREET_FIELDS));
  }

  clearSelectedAddressId(): void {
    this.form.selectedAddressId = null;
  }

  changeAddressPhoneNumberRule(rule: string): void {
    this.fPhoneRules.address = rule;
  }

  changeDeliveryPhoneNumberRule(rule: string): void {
    this.fPhoneRules.delivery = rule;
  }

  changeRecipientPhoneNumberRule(rule: string): void {
    this.fPhoneRules.recipient = rule;
  }

  setInvoiceRecipientNipStatus(hasNip: boolean): void {
    this.state.hasInvoiceRecipientNip = hasNip;
  }

  setOtherDeliveryAddressState(isOther: boolean): void {
    this.form.otherDeliveryAddress = isOther;
  }

  setProForma(isProforma: boolean): void {
    this.form.isProforma = isProforma;
  }

  setCountry(country: string): void {
    const before = this.form.address.country;
    if (country !== before) this.changeStateFormAddress({ ...(before && blank(OF_A_COUNTRY)), country });
  }

  setInvoiceCountry(country: string): void {
    if (country !== (this.form.invoice.country_iso_name || this.form.invoice.country))
      this.changeStateFormInvoice({ ...blank(OF_A_COUNTRY), country, country_iso_name: undefined });
  }

  /** A buyer from abroad has to give a Polish address for the delivery. */
  setSelectedAddress(entry: CustomerAddress): void {
    const address = formOf(entry, 'email', 'full_name', ...COMPANY_FIELDS, ...NAME_FIELDS, 'phone', 'phone_prefix');
    this.form.address = {
      ...address,
      // Most entries have none, and the customer's own shouldn't be wiped out by that.
      email: address.email || this.form.address.email,
      phone_prefix: address.phone_prefix || DEFAULT_PHONE_PREFIX,
      country: this.countryOf(entry),
    };
    const isCompanyEntry = entry.type === AddressPersonType.COMPANY && !this.gCartService.isOnlyPrivateOrder;
    this.setIsCompany(isCompanyEntry || this.isOnlyForCompanies);
    this.form.selectedAddressId = Number(entry.id);
    if (this.isInvalidPrefix) this.changeInvalidPrefixToDefault();
    if (!this.isCountryPL) this.setOtherDeliveryAddressState(true);
  }

  setInvoiceAddress(entry: CustomerAddress): void {
    this.form.invoice = {
      ...formOf(entry, ...NAME_FIELDS, ...COMPANY_FIELDS, 'phone', 'phone_prefix', 'country_iso_name'),
      country: this.countryOf(entry),
    };
  }

  /** Takes over the cart's account address and its installation site. */
  fillFormData(): void {
    const { accountAddress, installationSiteAddress } = this.embedded ?? {};
    if (!accountAddress) return;
    const { country, phone_prefix } = accountAddress;
    this.changeStateFormAddress({
      ...formOf(accountAddress, ...NAME_FIELDS, 'email', 'phone', ...(this.isCompany ? COMPANY_FIELDS : [])),
      ...(country && { country }),
      ...(phone_prefix && { phone_prefix }),
    });
    if (this.isInvalidPrefix) this.changeInvalidPrefixToDefault();
    if (installationSiteAddress && this.displayInstallationAddress)
      this.changeAirConditionerAddress(formOf(installationSiteAddress));
  }

  changeInvalidPrefixToDefault(): void {
    this.changeStateFormAddress({ phone: '', phone_prefix: DEFAULT_PHONE_PREFIX });
    this.gPhoneService.setPrefix(DEFAULT_PHONE_PREFIX);
    this.changeAddressPhoneNumberRule(buildPhoneValidationRules(this.gPhoneService.getPrefixData()));
  }

  /** The address book names countries, the cart takes their codes. */
  private countryOf({ country_iso_name: isoName, country }: CustomerAddress): string {
    return isoName || this.gCountriesService.getCountryISONameByCountryName(country ?? '');
  }
}

const OF_A_COUNTRY = ['postcode', 'nip', 'city'] as const;
