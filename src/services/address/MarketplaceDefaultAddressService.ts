/*
 * Decides whether the checkout may offer to keep an address as the customer's default. isAvailable
 * first rules out guests, operators, transports that forbid it and foreign addresses, and then
 * compares the address with the present default of its kind, since saving an equal one would
 * change nothing. It holds no state of its own, so the answer follows the customer, the cart and
 * the address book.
 */
import { inject } from '@/framework/ioc';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import type { CustomerAddress } from '@/services/customer/records';
import type { TransportFrontParameters } from '@/services/delivery/contract/records';
import { FrontParameterKeys } from '@/services/payment/contract/frontParameters';
import type { CustomerAddressManagementService } from './CustomerAddressManagementService';
import { Address } from './identifiers';
import type { MarketplaceAddressService } from './MarketplaceAddressService';

/** Whether an address of the checkout may become the customer's default one. */
export class MarketplaceDefaultAddressService {
  @inject(Address.CustomerAddressManagementService)
  readonly gAddressManagementService!: CustomerAddressManagementService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  get isOperator(): boolean {
    return this.gCustomerService.isOperator;
  }

  get transportParameters(): TransportFrontParameters {
    return this.gMarketPlaceCartService.legacyCart?._embedded?.transport?.front_parameters ?? {};
  }

  /** The platform says it by a parameter's value, whatever its key. */
  get isOverrideDefaultAddressAllowedForTransport(): boolean {
    // Without a transport the parameters are an empty object, so overriding is allowed until a
    // transport forbids it.
    return !Object.values(this.transportParameters).includes(FrontParameterKeys.DO_NOT_OVERRIDE_DEFAULT_ADDRESS);
  }

  /** A guest has no account to keep it in. */
  isAvailable(address: MarketplaceAddressService): boolean {
    if (!this.gCustomerService.isLoggedIn || this.isOperator) return false;
    if (!this.isOverrideDefaultAddressAllowedForTransport || !address.isDefaultCountry) return false;
    const current = this.getDefaultAddressesForAddressType(address);
    // With no default yet, the address may become the first. Otherwise the comparison treats null
    // and an empty string alike: an apartment number of '' against an entry's null is no
    // difference.
    return !current || !address.isSameAsEntry(current);
  }

  getDefaultAddressesForAddressType(address: MarketplaceAddressService): CustomerAddress | null {
    const { billingAddresses, transportAddresses } = this.gAddressManagementService;
    // Only the billing type looks among the billing entries; main, shipping and billing recipient
    // addresses use the transport ones. The first entry marked as default wins.
    return (address.isBillingType ? billingAddresses : transportAddresses).find((entry) => entry.default) ?? null;
  }
}
