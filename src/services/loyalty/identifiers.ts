/*
 * Holds the keys under which the loyalty repositories and services are bound in the container and
 * looked up again. The classes are imported as types only, so a module that needs a key doesn't
 * load the implementations with it.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { AccountPlusRepository } from './AccountPlusRepository';
import type { AccountPlusService } from './AccountPlusService';
import type { CustomerCardService } from './CustomerCardService';
import type { LotteryRepository } from './LotteryRepository';
import type { LotteryService } from './LotteryService';

/**
 * The type argument ties a key to its class, so the two have to be changed together.
 */
export const Loyalty = {
  AccountPlusRepository: createServiceIdentifier<AccountPlusRepository>('TKZ0026A00:AccountPlusRepository'),
  AccountPlusService: createServiceIdentifier<AccountPlusService>('TKZ0026A00:AccountPlusService'),
  CustomerCardService: createServiceIdentifier<CustomerCardService>('TKZ0026A00:CustomerCardService'),
  LotteryRepository: createServiceIdentifier<LotteryRepository>('TKZ0026M01:LotteryRepository'),
  LotteryService: createServiceIdentifier<LotteryService>('TKZ0026M01:LotteryService'),
};
