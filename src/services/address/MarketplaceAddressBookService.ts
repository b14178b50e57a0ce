import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { AddressPersonType, AddressRelationType, type CustomerAddress } from '@/services/customer/records';
import type { CustomerAddressManagementService } from './CustomerAddressManagementService';
import { Address } from './identifiers';
import type { MarketplaceAddressManagerService } from './MarketplaceAddressManagerService';
import { MarketplaceAddressService } from './MarketplaceAddressService';
import { type CartAddressData, DEFAULT_COUNTRY } from './contract/records';

const initialState = () => ({
  activeTab: AddressRelationType.TRANSPORT,
  selectedTransportAddress: null as CustomerAddress | null,
  selectedBillingAddress: null as CustomerAddress | null,
  /** Of the form that opened the book. */
  targetType: null as CartAddressData['address_type'] | null,
});

/** Choosing an entry of the address book for one form of the address step. */
export class MarketplaceAddressBookService {
  @inject(Address.CustomerAddressManagementService)
  readonly gAddressManagementService!: CustomerAddressManagementService;
  @inject(Address.MarketplaceAddressManagerService) readonly gAddressManagerService!: MarketplaceAddressManagerService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  @Reactive() readonly state = initialState();
  readonly addressBookVisibilityState = FirstShowVisibility.immediate();

  /** A single entry is in the form already. */
  get isAvailable(): boolean {
    const { isLoggedIn, isOperator } = this.gCustomerService;
    return isLoggedIn && !isOperator && this.gAddressManagementService.transportAndBillingAddresses.length > 1;
  }

  /** The tab that was opened, or the other one while that is empty. */
  get activeTab(): AddressRelationType {
    const { transportAddresses, billingAddresses } = this.gAddressManagementService;
    const showsTransport =
      this.state.activeTab === AddressRelationType.TRANSPORT
        ? transportAddresses.length > 0
        : billingAddresses.length === 0;
    return showsTransport ? AddressRelationType.TRANSPORT : AddressRelationType.BILLING;
  }

  setActiveTab(tab: AddressRelationType): void {
    this.state.activeTab = tab;
  }

  /** Opens on the tab that suits the form. */
  setAddressService(address: MarketplaceAddressService): void {
    const isForDelivery = address.isMainType || address.isShippingType;
    this.state.targetType = address.state.address.address_type;
    this.setActiveTab(isForDelivery ? AddressRelationType.TRANSPORT : AddressRelationType.BILLING);
  }

  getSelectedAddressByType(relation: AddressRelationType): CustomerAddress | null {
    if (relation === AddressRelationType.TRANSPORT) return this.state.selectedTransportAddress;
    return relation === AddressRelationType.BILLING ? this.state.selectedBillingAddress : null;
  }

  /** Before a choice in its tab, the entry that is in the form counts as chosen. */
  isSelectedAddress(entry: CustomerAddress): boolean {
    const chosen = this.getSelectedAddressByType(entry.relation_type);
    return chosen ? chosen.id === entry.id : (this.target?.isSameAsEntry(entry) ?? false);
  }

  setSelectedAddress(entry: CustomerAddress): void {
    if (entry.relation_type === AddressRelationType.TRANSPORT) this.state.selectedTransportAddress = entry;
    if (entry.relation_type === AddressRelationType.BILLING) this.state.selectedBillingAddress = entry;
  }

  /** Fills the form with the entry that is chosen in the open tab, unless it has been deleted since. */
  setSelectedAddressForActiveTab(): void {
    const chosenId = this.getSelectedAddressByType(this.activeTab)?.id;
    const entry = this.gAddressManagementService.state.addresses.find(({ id }) => id === chosenId);
    const { target } = this;
    if (!entry || !target) return;
    target.fillAddress(MarketplaceAddressService.convertCustomerAddressToCartType(entry));
    Object.assign(target.state, { isOfCompany: entry.type === AddressPersonType.COMPANY, typed: {} });
    // The delivery form has no country field and leasing locks it, so a foreign country could never be put right.
    if (target.isShippingType || this.gMarketPlaceCartService.isLeasingPayment) target.setCountry(DEFAULT_COUNTRY);
  }

  @OnEvent(CustomerLeftEvent)
  clearSelectedAddresses(): void {
    Object.assign(this.state, initialState());
  }

  private get target(): MarketplaceAddressService | null {
    return this.state.targetType && this.gAddressManagerService.getAddressByType(this.state.targetType);
  }
}
