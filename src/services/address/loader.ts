/*
 * Ties the keys of `Address` to the classes that implement them, in one call on the container it
 * is given. Unlike the module of the keys, this one imports the classes as values, so loading it
 * loads all of them; code that only needs to ask for a service should import the key instead.
 */
import type { Container } from '@/framework/ioc';
import { CartConsentsRepository } from './CartConsentsRepository';
import { CheckoutAddressRepository } from './CheckoutAddressRepository';
import { CustomerAddressManagementService } from './CustomerAddressManagementService';
import { Address } from './identifiers';
import { MarketplaceAddressBookService } from './MarketplaceAddressBookService';
import { MarketplaceAddressManagerService } from './MarketplaceAddressManagerService';
import { MarketplaceAddressService } from './MarketplaceAddressService';
import { MarketplaceAirConditionerService } from './MarketplaceAirConditionerService';
import { MarketplaceClientTypeService } from './MarketplaceClientTypeService';
import { MarketplaceDefaultAddressService } from './MarketplaceDefaultAddressService';
import { MarketplaceDeliveryPostcodeService } from './MarketplaceDeliveryPostcodeService';
import { MarketplaceFormAddressService } from './MarketplaceFormAddressService';
import { MarketplaceInvoiceService } from './MarketplaceInvoiceService';
import { MarketplacePhoneService } from './MarketplacePhoneService';
import { CartAddressService } from '@/services/address/CartAddressService';

/**
 * Hands over classes, not instances: nothing is constructed here, and the order of the lines
 * carries no dependency between the services. A key added to `Address` needs its line here too.
 */
export function addressLoader(container: Container): void {
  container.bind(Address.CartAddressService, CartAddressService);
  container.bind(Address.CartConsentsRepository, CartConsentsRepository);
  container.bind(Address.CheckoutAddressRepository, CheckoutAddressRepository);
  container.bind(Address.CustomerAddressManagementService, CustomerAddressManagementService);
  container.bind(Address.MarketplaceAddressBookService, MarketplaceAddressBookService);
  container.bind(Address.MarketplaceAddressManagerService, MarketplaceAddressManagerService);
  // The one service here registered through `bindTransient`, so its instances are not to be
  // counted on as shared like those of a plain `bind`. Keep the difference when editing the list,
  // and do not rely on state that another holder has put into its own instance.
  container.bindTransient(Address.MarketplaceAddressService, MarketplaceAddressService);
  container.bind(Address.MarketplaceAirConditionerService, MarketplaceAirConditionerService);
  container.bind(Address.MarketplaceClientTypeService, MarketplaceClientTypeService);
  container.bind(Address.MarketplaceDefaultAddressService, MarketplaceDefaultAddressService);
  container.bind(Address.MarketplaceDeliveryPostcodeService, MarketplaceDeliveryPostcodeService);
  container.bind(Address.MarketplaceFormAddressService, MarketplaceFormAddressService);
  container.bind(Address.MarketplaceInvoiceService, MarketplaceInvoiceService);
  container.bind(Address.MarketplacePhoneService, MarketplacePhoneService);
}
