/*
 * Gives each service and repository of the account area the key by which a container binds and
 * finds it. The classes are imported as types, which vanish when compiled, so using a key doesn't
 * load the class behind it. That lets services import this object to inject one another without a
 * circular import at run time. Two loaders bind the keys: one for addresses and questions, one for
 * devices, logouts and passwords.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CustomerAddressRepository } from './CustomerAddressRepository';
import type { CustomerAddressService } from './CustomerAddressService';
import type { FAQRepository } from './FAQRepository';
import type { FAQService } from './FAQService';
import type { AccountSecurityAllDevicesStrategy } from './security/AccountSecurityAllDevicesStrategy';
import type { AccountSecurityOneDeviceStrategy } from './security/AccountSecurityOneDeviceStrategy';
import type { AccountSecurityPageService } from './security/AccountSecurityPageService';
import type { AccountSecurityRepository } from './security/AccountSecurityRepository';
import type { AccountSecurityService } from './security/AccountSecurityService';
import type { CustomerPasswordRepository } from './security/CustomerPasswordRepository';
import type { CustomerPasswordService } from './security/CustomerPasswordService';

/**
 * The type argument is what gives `container.get` its result type. Each text repeats the
 * property's name after a prefix, but the prefixes differ, so a text can't be worked out from the
 * property alone. A new key also needs a binding in one of the loaders before it can be resolved.
 */
export const Account = {
  AccountSecurityAllDevicesStrategy: createServiceIdentifier<AccountSecurityAllDevicesStrategy>(
    'TKZ0026M01:AccountSecurityAllDevicesStrategy',
  ),
  AccountSecurityOneDeviceStrategy: createServiceIdentifier<AccountSecurityOneDeviceStrategy>(
    'TKZ0026M01:AccountSecurityOneDeviceStrategy',
  ),
  AccountSecurityPageService: createServiceIdentifier<AccountSecurityPageService>(
    'TKZ0026M01:AccountSecurityPageService',
  ),
  AccountSecurityRepository: createServiceIdentifier<AccountSecurityRepository>('TKZ0026A00:AccountSecurityRepository'),
  AccountSecurityService: createServiceIdentifier<AccountSecurityService>('TKZ0026A00:AccountSecurityService'),
  CustomerAddressRepository: createServiceIdentifier<CustomerAddressRepository>('Customer:CustomerAddressRepository'),
  CustomerAddressService: createServiceIdentifier<CustomerAddressService>('Customer:CustomerAddressService'),
  CustomerPasswordRepository: createServiceIdentifier<CustomerPasswordRepository>(
    'Customer:CustomerPasswordRepository',
  ),
  CustomerPasswordService: createServiceIdentifier<CustomerPasswordService>('Customer:CustomerPasswordService'),
  FAQRepository: createServiceIdentifier<FAQRepository>('FAQ:FAQRepository'),
  FAQService: createServiceIdentifier<FAQService>('FAQ:FAQService'),
};
