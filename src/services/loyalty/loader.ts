/*
 * Binds the loyalty keys to their classes, which are imported here as values, so loading this
 * module loads their code too.
 */
import type { Container } from '@/framework/ioc';
import { AccountPlusRepository } from './AccountPlusRepository';
import { AccountPlusService } from './AccountPlusService';
import { CustomerCardService } from './CustomerCardService';
import { Loyalty } from './identifiers';
import { LotteryRepository } from './LotteryRepository';
import { LotteryService } from './LotteryService';

/**
 * What these classes inject from other areas, such as the customer service, has to be bound
 * elsewhere.
 */
export function loyaltyLoader(container: Container): void {
  container.bind(Loyalty.AccountPlusRepository, AccountPlusRepository);
  container.bind(Loyalty.AccountPlusService, AccountPlusService);
  container.bind(Loyalty.CustomerCardService, CustomerCardService);
  container.bind(Loyalty.LotteryRepository, LotteryRepository);
  container.bind(Loyalty.LotteryService, LotteryService);
}
