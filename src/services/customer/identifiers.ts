import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingAccountPlusService } from './PendingAccountPlusService';
import type { PendingCustomerCardService } from './PendingCustomerCardService';
import type { PendingCustomerService } from './PendingCustomerService';
import type { PendingLotteryService } from './PendingLotteryService';
import type { PendingResetPasswordModalService } from './PendingResetPasswordModalService';

export const Customer = {
  AccountPlusService: createServiceIdentifier<PendingAccountPlusService>('TKZ0026A00:AccountPlusService'),
  CustomerCardService: createServiceIdentifier<PendingCustomerCardService>('TKZ0026A00:CustomerCardService'),
  CustomerService: createServiceIdentifier<PendingCustomerService>('Customer:CustomerService'),
  LotteryService: createServiceIdentifier<PendingLotteryService>('TKZ0026M01:LotteryService'),
  ResetPasswordModalService: createServiceIdentifier<PendingResetPasswordModalService>(
    'TKZ0026M01:ResetPasswordModalService',
  ),
};
