/*
 * Binds what the security pages need: two logout strategies, the page service they share, the
 * device list and the password change, with their repositories.
 */
import type { Container } from '@/framework/ioc';
import { Account } from '../identifiers';
import { AccountSecurityAllDevicesStrategy } from './AccountSecurityAllDevicesStrategy';
import { AccountSecurityOneDeviceStrategy } from './AccountSecurityOneDeviceStrategy';
import { AccountSecurityPageService } from './AccountSecurityPageService';
import { AccountSecurityRepository } from './AccountSecurityRepository';
import { AccountSecurityService } from './AccountSecurityService';
import { CustomerPasswordRepository } from './CustomerPasswordRepository';
import { CustomerPasswordService } from './CustomerPasswordService';

/** The chunk "Security", apart from "Account", which every checkout loads. */
export function securityLoader(container: Container): void {
  container.bind(Account.AccountSecurityAllDevicesStrategy, AccountSecurityAllDevicesStrategy);
  container.bind(Account.AccountSecurityOneDeviceStrategy, AccountSecurityOneDeviceStrategy);
  // The page and both strategies must get the same instance: one sets the device and opens the
  // modal, the others read that device and close it.
  container.bind(Account.AccountSecurityPageService, AccountSecurityPageService);
  container.bind(Account.AccountSecurityRepository, AccountSecurityRepository);
  container.bind(Account.AccountSecurityService, AccountSecurityService);
  container.bind(Account.CustomerPasswordRepository, CustomerPasswordRepository);
  // Each `get` makes a new service, so two forms never share typed passwords or errors.
  container.bindTransient(Account.CustomerPasswordService, CustomerPasswordService);
}
