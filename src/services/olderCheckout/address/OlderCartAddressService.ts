/*
 * Moves the address step between the cart and the inherited form. `loadView` fetches first and
 * then copies the cart's values into the form; `submitView` removes the extra addresses that the
 * cart had, blanks the fields of the other client type and sends what remains. Both call
 * `rememberOthers` once form and cart agree, and its `hadOther` flags tell the next submit what to
 * remove. These two and `setAddress` catch their failures, log them and report them by a state
 * flag or the returned status.
 */
import { ApiError } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import type { CustomerAddressRepository } from '@/services/account/CustomerAddressRepository';
import type { CustomerAddressService } from '@/services/account/CustomerAddressService';
import { Account } from '@/services/account/identifiers';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import type { GusService } from '@/services/common/lookups/GusService';
import { Common } from '@/services/common/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { AddressRelationType } from '@/services/customer/records';
import { Forms } from '@/services/forms/identifiers';
import type { ValidationService } from '@/services/forms/ValidationService';
import { EClientType } from '@/services/payment/contract/checkoutEnums';
import { fieldErrorsOf } from '@/services/address/fieldErrorsOf';
import { OrderMadeEvent, ResetCheckoutEvent } from '@/services/order/contract/events';
import type { FieldErrors } from '@/services/address/contract/records';
import { blank, COMPANY_FIELDS, copyCartAddressToForm, NAME_FIELDS, STREET_FIELDS } from './addressForms';
import { CartAddressBuilder } from './CartAddressBuilder';
import { CartAddressForm } from './CartAddressForm';
import { CartAddressStateDefaults } from './cartAddressModel';

/** The address step of the retailer's own cart, between its form and the platform. */
export class OlderCartAddressService extends CartAddressForm {
  @inject(Account.CustomerAddressRepository) readonly gCustomerAddressRepository!: CustomerAddressRepository;
  @inject(Account.CustomerAddressService) readonly gCustomerAddressService!: CustomerAddressService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Common.GusService) readonly gGusService!: GusService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Forms.ValidationService) readonly gValidationService!: ValidationService;

  /**
   * The names come keyed by id, and the keys are strings, hence the conversion. The order matters:
   * `pullInvoiceType` falls back to the first entry, which is the one with the lowest id.
   */
  async loadInvoiceTypes(): Promise<void> {
    const names = await this.gCustomerAddressRepository.getInvoiceTypes<Record<string, string>>();
    const types = Object.entries(names).map(([id, name]) => ({ id: Number(id), name }));
    this.state.invoiceTypes = types.sort((one, other) => one.id - other.id);
  }

  async pushInvoiceType(): Promise<void> {
    await this.gCheckoutAddressRepository.setInvoiceType(String(this.form.invoiceType), this.form.isProforma);
  }

  /** What is typed and not sent yet can be kept: then only the cart around it is read anew. */
  async loadView(keepsForm = false): Promise<void> {
    Object.assign(this.state, { isLoading: true, isError: false });
    try {
      // Each call starts its request at once, so they run side by side. If one of them fails,
      // `Promise.all` rejects and the copying into the form below is skipped.
      const loads = [this.gCartService.refresh(), this.gCountriesService.loadCountriesData()];
      // The address book has to be there before `pullDefaultAddresses` searches it for default
      // entries.
      if (this.gCustomerService.isLoggedIn) loads.push(this.gCustomerAddressService.loadAddresses(true));
      if (!keepsForm) loads.push(this.loadConsents(), this.loadInvoiceTypes());
      await Promise.all(loads);
      // Leaving here keeps the typed values and also the `hadOther` flags, which still describe
      // what was last loaded or sent. `finally` ends the loading state all the same.
      if (keepsForm) return;
      // The steps depend on each other: the invoice type needs the loaded list, `rememberOthers`
      // copies switches that `pullAddresses` sets, and validation reads the filled form.
      this.pullInvoiceType();
      this.pullAddresses();
      this.rememberOthers();
      // Kept for the submit, where `fixCompanyAndPersonFields` empties the recipient's tax number
      // unless this is set.
      this.state.hasInvoiceRecipientNip = Boolean(this.form.invoiceRecipient.nip);
      this.validForm();
    } catch (error) {
      this.state.isError = true;
      this.gLogger.warn('CartAddressService.loadView() - error:', error);
    } finally {
      this.state.isLoading = false;
    }
  }

  async submitView(): Promise<{ status: boolean; errors?: FieldErrors | null }> {
    try {
      // Removal comes first, because an address that the buyer has switched off would otherwise
      // stay in the cart. The fields are blanked before sending, as the builder takes them from
      // the form.
      await this.clearAddresses();
      this.fixCompanyAndPersonFields();
      await this.pushAddresses();
      // What follows may fail, and the customer may take an address back before the next try.
      this.rememberOthers();
      await this.pushInvoiceType();
      this.validForm();
      return { status: true };
    } catch (error) {
      this.gLogger.warn('CartAddressService.submitView() - error:', error instanceof ApiError ? error.code : error);
      return { status: false, errors: fieldErrorsOf(error) };
    }
  }

  /** As a person's account address, and nothing else. `isError` tells how it ended. */
  async setAddress(): Promise<void> {
    Object.assign(this.state, { isError: false, isBusy: true });
    // The form gets a new object without the two company fields, so code must not hold on to the
    // former `form.address`. `EditedCartAddress` reads the missing fields as empty strings.
    const { company: _company, nip: _nip, ...address } = this.form.address;
    this.form.address = address;
    try {
      await this.gCheckoutAddressRepository.setAllCartAddresses({
        address_type: EClientType.PERSON,
        person_account_address: address,
      });
    } catch (error) {
      this.state.isError = true;
      this.gLogger.warn('CartAddressService.setAddress', 'Cannot set address', (error as ApiError).code);
    } finally {
      this.state.isBusy = false;
    }
  }

  /** Valid is an address that the cart has and that keeps the rules. */
  validForm(): void {
    // Just the main address is checked, on a copy; mistakes in the delivery or invoice address
    // don't change `isValid`. Without an account address in the cart the result is false even when
    // each field keeps its rules.
    const results = this.gValidationService.validate({ ...this.form.address }, this.rules.address);
    this.state.isValid =
      Boolean(this.embedded?.accountAddress) && this.gValidationService.checkValidationResults(results);
  }

  /** The fields that the company register can't fill in. */
  async getEmptyGusField(): Promise<string[]> {
    const { nip } = this.form.address;
    // Without a number nothing is looked up, and the empty list is the same answer as when no
    // field is left empty.
    if (!nip) return [];
    // Separators are dropped before the conversion: '123-456' becomes 123456.
    await this.gGusService.loadGusData(Number(nip.replace(/\D/g, '')));
    // Works on a copy, so the form keeps its values. Company and street are blanked first, so that
    // what the buyer typed there doesn't pass for data of the register. Other fields keep their
    // content, and an empty one, such as a first name, is listed too.
    const address = { ...this.form.address, ...blank(['company', ...STREET_FIELDS]) };
    this.gGusService.fillGusData(address);
    return Object.entries(address).flatMap(([field, value]) => (value ? [] : [field]));
  }

  goToNextView(): void {
    void this.gCartStepperService.goToNext();
  }

  @OnEvent(OrderMadeEvent)
  @OnEvent(ResetCheckoutEvent)
  onOrderMade(): void {
    this.resetState();
  }

  override resetState(): void {
    // The defaults are laid over whatever the parent has reset. They are built anew on each call,
    // so the next order shares no form object with the last.
    super.resetState();
    Object.assign(this.state, CartAddressStateDefaults());
  }

  /** The document that the cart has; before it has one, the first that is offered. */
  private pullInvoiceType(): void {
    const { invoice_type: type, is_proforma: isProforma = false } = this.gCartService.state.summary ?? {};
    const { invoiceTypes } = this.state;
    // An unknown or missing type falls back to the first one offered. With an empty list the form
    // keeps the type it has.
    const known = invoiceTypes.find(({ id }) => id === type) ?? invoiceTypes[0];
    if (known) this.form.invoiceType = known.id;
    this.setProForma(isProforma);
  }

  private pullAddresses(): void {
    if (!this.embedded) return;
    const {
      accountAddress,
      transportAddress,
      sameTransportAddress,
      billingAddress,
      sameBillingAddress,
      billingRecipientAddress,
      installationSiteAddress,
    } = this.embedded;
    // A cart without an account address has its other addresses ignored too; the buyer's defaults
    // from the address book are used instead.
    if (!accountAddress) return this.pullDefaultAddresses();

    this.setIsCompany(Boolean(accountAddress.nip) || this.isOnlyForCompanies);
    this.fillFormData();
    // Switched on here but never off: null has to stay, as it means that the buyer hasn't
    // answered.
    if (installationSiteAddress && this.displayInstallationAddress) this.form.otherAirConditionerDeliveryAddress = true;
    const isOtherDelivery =
      Boolean(transportAddress) && !sameTransportAddress && this.gCartService.availableTransportAddress;
    this.setOtherDeliveryAddressState(isOtherDelivery);
    // Variant 1 skips the tax number, which the delivery form has no field for.
    if (transportAddress && isOtherDelivery) copyCartAddressToForm(transportAddress, this.form.delivery, 1);
    // The address is copied even when it equals the account address; the switch alone tells
    // whether it counts as another one. With `sameBillingAddress` true the form is filled and the
    // switch is off.
    if (billingAddress) {
      copyCartAddressToForm(billingAddress, this.form.invoice);
      this.form.otherInvoiceAddress = !sameBillingAddress;
    }
    if (billingRecipientAddress) {
      copyCartAddressToForm(billingRecipientAddress, this.form.invoiceRecipient);
      this.form.otherInvoiceRecipientAddress = true;
    }
  }

  private pullDefaultAddresses(): void {
    const defaultOf = (relation: AddressRelationType) =>
      this.gCustomerAddressService.getAddresses(relation).find((entry) => entry.default);
    const transport = defaultOf(AddressRelationType.TRANSPORT);
    const billing = defaultOf(AddressRelationType.BILLING);
    if (transport) this.setSelectedAddress(transport);
    if (billing) this.setInvoiceAddress(billing);
  }

  /** The cart has the form's addresses now. */
  private rememberOthers(): void {
    // Copies the switches as they are now. An unanswered installation question (null) counts as
    // false, so nothing is removed for it later.
    const { form } = this;
    Object.assign(this.state, {
      hadOtherAirConditionerAddress: form.otherAirConditionerDeliveryAddress ?? false,
      hadOtherDeliveryAddress: form.otherDeliveryAddress,
      hadOtherInvoiceAddress: form.otherInvoiceAddress,
      hadOtherInvoiceRecipientAddress: form.otherInvoiceRecipientAddress,
    });
  }

  private async clearAddresses(): Promise<void> {
    // Goes by what the cart had, not by what the form says now: an address that is still wanted is
    // removed as well and sent again by `pushAddresses`. The calls run one after another, and a
    // failing one stops the submit before anything is sent.
    const { state, gCheckoutAddressRepository: repository } = this;
    if (state.hadOtherDeliveryAddress) await repository.removeTransportAddress();
    if (state.hadOtherInvoiceAddress) await repository.removeBillingAddress();
    if (state.hadOtherInvoiceRecipientAddress) await repository.deleteRecipientBillingAddress();
    if (state.hadOtherAirConditionerAddress) await repository.removeAirConditionerTransportAddress();
  }

  private fixCompanyAndPersonFields(): void {
    // A company loses first and last name, a person loses company and tax number, in both the main
    // and the invoice address. Otherwise values typed before a change of client type would be sent
    // along.
    const ofOtherType = this.isCompany ? blank(NAME_FIELDS) : blank(COMPANY_FIELDS);
    this.changeStateFormAddress(ofOtherType);
    this.changeStateFormInvoice(ofOtherType);
    if (!this.state.hasInvoiceRecipientNip) this.changeStateFormInvoiceRecipient({ nip: '' });
  }

  private async pushAddresses(): Promise<void> {
    const { form } = this;
    const builder = new CartAddressBuilder();
    builder.setIsCompany(form.isCompany);
    builder.addAccountAddress(form.address);
    if (form.otherDeliveryAddress && this.gCartService.availableTransportAddress)
      builder.addCustomDeliveryAddress(form.delivery);
    if (form.otherInvoiceAddress) builder.addCustomBillingAddress(form.invoice);
    if (form.otherInvoiceRecipientAddress) builder.addCustomBillingRecipientAddress(form.invoiceRecipient);
    // Both null and false lead here, and clearing is needed just when the cart has such an
    // address. After a yes, the address is added only if the cart displays the installation
    // address.
    if (!form.otherAirConditionerDeliveryAddress) {
      if (this.embedded?.installationSiteAddress) this.clearAirConditionerAddress();
    } else if (this.displayInstallationAddress)
      builder.addCustomAirConditionerDeliveryAddress(form.airConditionerAddress);
    // The collected addresses go out in one request.
    await this.gCheckoutAddressRepository.setAllCartAddresses(builder.build());
  }
}
