import { ApiError, ApiErrorType } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CustomerAddressRepository } from '@/services/account/CustomerAddressRepository';
import { Account } from '@/services/account/identifiers';
import type { CartRepository } from '@/services/cart/CartRepository';
import type { CartService } from '@/services/cart/CartService';
import { InvoiceConstants } from '@/services/cart/contract/constants';
import { CartLoadedEvent, CartReloadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { CartResources } from '@/services/cart/contract/records';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { AddressRelationType, type CustomerAddress } from '@/services/customer/records';
import { TransportTypeCode } from '@/services/delivery/contract/transportCodes';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { FrontParameterKeys, hasFrontFlag } from '@/services/payment/contract/frontParameters';
import type { CheckoutAddressRepository } from '@/services/address/CheckoutAddressRepository';
import { Address } from '@/services/address/identifiers';
import {
  type AddressForm,
  DEFAULT_COUNTRY,
  type FieldErrors,
  type PostcodeParams,
} from '@/services/address/contract/records';
import { formOf } from './addressForms';
import {
  CHECKOUT_ADDRESS_RULES,
  type CheckoutAddressGroup,
  emptyGroup,
  fillModel,
  GROUP_FIELDS,
  initialCheckoutAddressModel,
} from './checkoutAddressModel';

const INSTALLATION_ASKED_KEY = 'OtherAirConditionerDeliveryAddressSelected';

const initialState = () => ({
  isLoading: true,
  isAddressesLoading: true,
  isBusy: false,
  preventSettingTransportAddress: false,
  model: initialCheckoutAddressModel(),
  currentCountry: DEFAULT_COUNTRY,
  /** The customer's address book. */
  addresses: [] as CustomerAddress[],
  currentAddress: null as CustomerAddress | null,
  /** The editors' text about payments of companies. */
  companyPaymentInfo: '',
  invoiceTypes: [] as unknown,
  /** A consultant's. */
  b2bEmail: '',
  forceBtnEnabled: false,
  recipientShowNip: false,
  splitModalVisible: false,
});

interface AddressOption {
  label: string;
  value: string;
  $isDisabled: boolean;
}

/** A model of all addresses that follows the retailer's own cart, and is sent to it resource by resource. */
export class CheckoutAddressService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Account.CustomerAddressRepository) readonly gCustomerAddressRepository!: CustomerAddressRepository;
  @inject(Address.CheckoutAddressRepository) readonly gRepository!: CheckoutAddressRepository;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  @Serializable('Cart:CheckoutAddressService.state') readonly state = initialState();
  readonly rules = CHECKOUT_ADDRESS_RULES;
  /** Gathered during a submission. */
  errors: FieldErrors = {};

  private readonly fAddressLoads = new Latest();

  get usesCourierDelivery(): boolean {
    return this.embedded?.transport?.type.code === TransportTypeCode.COURIER;
  }

  get currentAddress(): CustomerAddress | null {
    return this.state.currentAddress;
  }

  set currentAddress(address: CustomerAddress | null) {
    this.state.currentAddress = address;
  }

  get addressList(): CustomerAddress[] {
    return this.state.addresses;
  }

  get isProformaCheckboxVisible(): boolean {
    return hasFrontFlag(this.embedded?.payment, FrontParameterKeys.SEND_PROFORMA);
  }

  @OnEvent(CartLoadedEvent)
  init(): void {
    this.fillFormData();
    this.state.isLoading = false;
  }

  @OnEvent(CartReloadedEvent)
  fillFormData(): void {
    fillModel(this.state.model, this.embedded ?? {}, Boolean(this.gUserStorage.get(INSTALLATION_ASKED_KEY)));
  }

  @OnEvent(OrderMadeEvent)
  @OnEvent(CustomerLeftEvent)
  resetState(): void {
    this.fAddressLoads.cancel();
    Object.assign(this.state, initialState());
    this.clearErrors();
    this.gUserStorage.remove(INSTALLATION_ASKED_KEY);
  }

  setOverwriteDefaultAddressValue(value: boolean, group: CheckoutAddressGroup): void {
    this.state.model[group] = { ...this.state.model[group], overwrite_default_address: value };
  }

  setForceBtnEnabledValue(isForced: boolean): void {
    this.state.forceBtnEnabled = isForced;
  }

  setRecipientShowNip(isShown: boolean): void {
    this.state.recipientShowNip = isShown;
  }

  setSplitModalVisible(isVisible: boolean): void {
    this.state.splitModalVisible = isVisible;
  }

  clearTransportAddress(): void {
    this.state.model.delivery = { ...emptyGroup('delivery'), country: '' };
  }

  clearAddressForm(): void {
    this.state.model.address = emptyGroup('address');
  }

  clearDeliveryForm(): void {
    Object.assign(this.state.model, { otherDeliveryAddress: false, delivery: emptyGroup('delivery') });
  }

  clearInvoiceForm(): void {
    Object.assign(this.state.model, { isInvoice: false, otherInvoiceAddress: false, invoice: emptyGroup('invoice') });
  }

  async loadAddresses(): Promise<void> {
    const isLatest = this.fAddressLoads.begin();
    Object.assign(this.state, { isAddressesLoading: true, addresses: [] });
    await this.attempt('loadAddresses', 'Cannot load addresses', async () => {
      const addresses = this.gCustomerService.isLoggedIn ? await this.gCustomerAddressRepository.getAddresses() : [];
      if (isLatest()) this.state.addresses = addresses;
    });
    if (isLatest()) this.state.isAddressesLoading = false;
  }

  getDefaultAddressByType(relation: AddressRelationType): CustomerAddress | null {
    return this.addressList.find((entry) => entry.relation_type === relation && entry.default) ?? null;
  }

  /** The address book as options of a select: each kind under its heading. */
  getAddresses(): AddressOption[] {
    const group = (relation: AddressRelationType, label: string) => {
      const options = this.buildAddressList(
        this.addressList.filter((entry) => entry.relation_type === relation && entry.enabled),
      );
      return options.length > 0 ? [{ label, value: '', $isDisabled: true }, ...options] : [];
    };
    return [
      ...group(
        AddressRelationType.TRANSPORT,
        this.gTranslationService.translate('Checkout.address.transportAddresses'),
      ),
      ...group(AddressRelationType.BILLING, this.gTranslationService.translate('Checkout.address.invoiceAddreses')),
    ];
  }

  buildAddressList(entries: readonly CustomerAddress[]): AddressOption[] {
    return entries.map(({ id, address_name }) => ({
      label: address_name || String(id),
      value: String(id),
      $isDisabled: false,
    }));
  }

  /** The entry behind an option, as a group of the form. */
  setSelectedAddress(id: string): AddressForm | null {
    const entry = this.addressList.find((other) => String(other.id) === id);
    return entry ? formOf(entry, 'email', ...GROUP_FIELDS.invoice, 'country_iso_name') : null;
  }

  async loadInvoiceTypes(useV2 = false): Promise<void> {
    this.state.invoiceTypes = [];
    await this.attempt('loadInvoiceTypes', 'Cannot load invoice types', async () => {
      this.state.invoiceTypes = await this.gCustomerAddressRepository.getInvoiceTypes(useV2);
    });
  }

  async getCompanyPaymentInfo(zone: string): Promise<void> {
    await this.attempt('getCompanyPaymentInfo', 'Cannot load payment info', async () => {
      this.state.companyPaymentInfo ||= (await this.gRepository.loadCompanyCartPaymentInfo(zone))[0]?.content ?? '';
    });
  }

  /** Sends all that it can, and then fails with everything that was refused. */
  async submitForm(): Promise<void> {
    const { invoiceType, isProforma, isInvoice, remarks } = this.state.model;
    this.state.isBusy = true;
    this.clearErrors();
    try {
      await this.setAddresses();
      await this.setInvoiceType(invoiceType, isProforma);
      await this.setInvoiceStatus(isInvoice);
      await (remarks ? this.gCartRepository.setComment(remarks) : this.gCartRepository.deleteComment());
      if (Object.keys(this.errors).length > 0) this.throwErrors();
    } finally {
      this.state.isBusy = false;
    }
  }

  async setAddresses(): Promise<void> {
    const { model, preventSettingTransportAddress } = this.state;
    await this.setAddress();
    if (model.otherDeliveryAddress && !preventSettingTransportAddress) await this.setTransportAddress();
    if (model.otherInvoiceAddress) await this.setBillingAddress();
  }

  setAddress(): Promise<void> {
    const { address, isCompany, otherInvoiceAddress, otherInvoiceAddressCompany } = this.state.model;
    const send =
      isCompany || (otherInvoiceAddress && otherInvoiceAddressCompany) ? 'setAddressForCompany' : 'setAddressForPerson';
    return this.gather('setAddress', 'Cannot set address', this.gRepository[send](address));
  }

  setTransportAddress(): Promise<void> {
    const { address, delivery, otherDeliveryAddress, isCompany } = this.state.model;
    const body = { ...(otherDeliveryAddress ? delivery : address), email: address.email };
    const send = isCompany ? 'setTransportAddressForCompany' : 'setTransportAddressForPerson';
    return this.gather('setTransportAddress', 'Cannot set transport address', this.gRepository[send](body));
  }

  setBillingAddress(): Promise<void> {
    const { address, invoice, isCompany, otherInvoiceAddress, invoiceCompanySelect, otherInvoiceAddressCompany } =
      this.state.model;
    const { email, first_name, last_name } = address;
    const hasBuyersName = invoiceCompanySelect ? otherInvoiceAddressCompany : otherInvoiceAddress && !isCompany;
    const isForCompany = invoiceCompanySelect ? otherInvoiceAddressCompany : otherInvoiceAddress || isCompany;
    if (otherInvoiceAddress) invoice.email = email;
    const body = { ...invoice, email, ...(hasBuyersName && { first_name, last_name }) };
    const send = isForCompany ? 'setBillingAddressForCompany' : 'setBillingAddressForPerson';
    return this.gather('setBillingAddress', 'Cannot set billing address', this.gRepository[send](body));
  }

  setInvoiceType(kind: string, proforma = false): Promise<void> {
    const isProforma = this.state.model.isCompany && proforma && this.isProformaCheckboxVisible;
    return this.gather('setInvoiceType', 'Cannot set invoice type', this.gRepository.setInvoiceType(kind, isProforma));
  }

  setInvoiceStatus(isInvoice: boolean): Promise<void> {
    return this.gather('setInvoiceStatus', 'Cannot set invoice status', this.gRepository.setInvoiceStatus(isInvoice));
  }

  /** Only the second version tells its caller of a refusal. */
  async setPostcode(params: PostcodeParams): Promise<void> {
    try {
      await this.gRepository.setPostcode(params);
    } catch (error) {
      this.gLogger.warn('CheckoutAddressService.setPostCode()', 'Cannot set postcode.', error);
      if (params.useV2Version) throw error;
    }
  }

  removeAccountAddress(): Promise<void> {
    return this.attempt('removeAccountAddress()', 'Cannot remove account address.', () =>
      this.gRepository.removeAccountAddress(),
    );
  }

  removeTransportAddress(): Promise<void> {
    return this.attempt('removeTransportAddress()', 'Cannot remove transport address.', () =>
      this.gRepository.removeTransportAddress(),
    );
  }

  removeAirConditionerAddress(): Promise<void> {
    const remove = () => this.gRepository.removeAirConditionerTransportAddress();
    return this.attempt(
      'removeAirConditionerTransportAddress()',
      'Cannot remove transport address for air conditioner',
      remove,
    );
  }

  removeBillingAddress(): Promise<void> {
    return this.attempt('removeBillingAddress()', 'Cannot remove billing address', () =>
      this.gRepository.removeBillingAddress(),
    );
  }

  deleteRecipientBillingAddress(): Promise<void> {
    return this.gRepository.deleteRecipientBillingAddress();
  }

  async setB2BEmail(): Promise<void> {
    const { b2bEmail } = this.state;
    if (!b2bEmail) return;
    await this.attempt('setB2BEmail()', 'Cannot set B2B e-mail for consultant.', () =>
      this.gRepository.setB2BEmail(b2bEmail),
    );
  }

  clearErrors(): void {
    this.errors = {};
  }

  setErrors(errors: FieldErrors): void {
    Object.assign(this.errors, errors);
  }

  throwErrors(): never {
    const code = InvoiceConstants.AddressErrorCode.VALIDATION_FAILED;
    throw new ApiError({ type: ApiErrorType.CART, code, message: code, data: this.errors });
  }

  private get embedded(): CartResources | undefined {
    return this.gCartService.state.summary?._embedded;
  }

  /** A failure that names no field is kept under the operation, so that the submission doesn't pass for a success. */
  private gather(operation: string, message: string, request: Promise<unknown>): Promise<void> {
    return this.attempt(operation, message, () =>
      request.catch((error: ApiError) => {
        const errors = (error.data ?? {}) as FieldErrors;
        this.setErrors(Object.keys(errors).length > 0 ? errors : { [operation]: [error.code] });
        throw error;
      }),
    );
  }

  private async attempt(operation: string, message: string, work: () => Promise<unknown>): Promise<void> {
    await work().catch((error: ApiError) =>
      this.gLogger.warn(`CheckoutAddressService.${operation}`, message, error.code),
    );
  }
}
