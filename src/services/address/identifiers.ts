/*
 * Holds the keys by which the address services and repositories are asked for from the container.
 * `addressLoader` ties a class to each key. The classes come in through `import type` alone, which
 * leaves nothing at runtime, so whoever imports these keys does not load the services with them,
 * and services that need each other form no circle of imports through this module.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CartConsentsRepository } from './CartConsentsRepository';
import type { CheckoutAddressRepository } from './CheckoutAddressRepository';
import type { CustomerAddressManagementService } from './CustomerAddressManagementService';
import type { MarketplaceAddressBookService } from './MarketplaceAddressBookService';
import type { MarketplaceAddressManagerService } from './MarketplaceAddressManagerService';
import type { MarketplaceAddressService } from './MarketplaceAddressService';
import type { MarketplaceAirConditionerService } from './MarketplaceAirConditionerService';
import type { MarketplaceClientTypeService } from './MarketplaceClientTypeService';
import type { MarketplaceDefaultAddressService } from './MarketplaceDefaultAddressService';
import type { MarketplaceDeliveryPostcodeService } from './MarketplaceDeliveryPostcodeService';
import type { MarketplaceFormAddressService } from './MarketplaceFormAddressService';
import type { MarketplaceInvoiceService } from './MarketplaceInvoiceService';
import type { MarketplacePhoneService } from './MarketplacePhoneService';
import type { CartAddressService } from '@/services/address/CartAddressService';

/**
 * A new entry needs three things that agree: the type argument, which tells the compiler what
 * stands behind the key; a text of its own, as no two entries here share one; and a line in
 * `addressLoader`, since the key itself names no class at runtime. The part of the text after the
 * colon repeats the property's name, while the part before it varies: `Checkout:` for the two
 * repositories, `Customer:` for one service, `TKZ0026M01:` for the rest.
 */
export const Address = {
  CartAddressService: createServiceIdentifier<CartAddressService>('TKZ0026M01:CartAddressService'),
  CartConsentsRepository: createServiceIdentifier<CartConsentsRepository>('Checkout:CartConsentsRepository'),
  CheckoutAddressRepository: createServiceIdentifier<CheckoutAddressRepository>('Checkout:CheckoutAddressRepository'),
  CustomerAddressManagementService: createServiceIdentifier<CustomerAddressManagementService>(
    'Customer:CustomerAddressManagementService',
  ),
  MarketplaceAddressBookService: createServiceIdentifier<MarketplaceAddressBookService>(
    'TKZ0026M01:MarketplaceAddressBookService',
  ),
  MarketplaceAddressManagerService: createServiceIdentifier<MarketplaceAddressManagerService>(
    'TKZ0026M01:MarketplaceAddressManagerService',
  ),
  MarketplaceAddressService: createServiceIdentifier<MarketplaceAddressService>('TKZ0026M01:MarketplaceAddressService'),
  MarketplaceAirConditionerService: createServiceIdentifier<MarketplaceAirConditionerService>(
    'TKZ0026M01:MarketplaceAirConditionerService',
  ),
  MarketplaceClientTypeService: createServiceIdentifier<MarketplaceClientTypeService>(
    'TKZ0026M01:MarketplaceClientTypeService',
  ),
  MarketplaceDefaultAddressService: createServiceIdentifier<MarketplaceDefaultAddressService>(
    'TKZ0026M01:MarketplaceDefaultAddressService',
  ),
  MarketplaceDeliveryPostcodeService: createServiceIdentifier<MarketplaceDeliveryPostcodeService>(
    'TKZ0026M01:MarketplaceDeliveryPostcodeService',
  ),
  MarketplaceFormAddressService: createServiceIdentifier<MarketplaceFormAddressService>(
    'TKZ0026M01:MarketplaceFormAddressService',
  ),
  MarketplaceInvoiceService: createServiceIdentifier<MarketplaceInvoiceService>('TKZ0026M01:MarketplaceInvoiceService'),
  MarketplacePhoneService: createServiceIdentifier<MarketplacePhoneService>('TKZ0026M01:MarketplacePhoneService'),
};
