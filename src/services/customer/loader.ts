import type { Container } from '@/framework/ioc';
import { Customer } from './identifiers';
import { PendingAccountPlusService } from './PendingAccountPlusService';
import { PendingCustomerCardService } from './PendingCustomerCardService';
import { PendingCustomerService } from './PendingCustomerService';
import { PendingLotteryService } from './PendingLotteryService';
import { PendingResetPasswordModalService } from './PendingResetPasswordModalService';

export function customerLoader(container: Container): void {
  container.bind(Customer.CustomerService, PendingCustomerService);
  container.bind(Customer.CustomerCardService, PendingCustomerCardService);
  container.bind(Customer.AccountPlusService, PendingAccountPlusService);
  container.bind(Customer.LotteryService, PendingLotteryService);
  container.bind(Customer.ResetPasswordModalService, PendingResetPasswordModalService);
}
