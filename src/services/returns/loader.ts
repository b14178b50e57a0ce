/*
 * Binds the services behind the returns screens, except `ReturnsService`, which the entry loader
 * binds. That one reaches two of these through `injectLater`, and asks for them only when a return
 * is started.
 */
import type { Container } from '@/framework/ioc';
import { CustomerReturnsRepository } from './CustomerReturnsRepository';
import { CustomerReturnsService } from './CustomerReturnsService';
import { Returns } from './identifiers';
import { MarketplaceReturnsSellerContactService } from './MarketplaceReturnsSellerContactService';
import { ReturnDrafts } from './ReturnDrafts';
import { ReturnsSellerFormModalService } from './ReturnsSellerFormModalService';

/**
 * Importing this from the entry loader would bring these classes in with it and undo the split.
 */
export function returnsLoader(container: Container): void {
  container.bind(Returns.CustomerReturnsRepository, CustomerReturnsRepository);
  container.bind(Returns.CustomerReturnsService, CustomerReturnsService);
  container.bind(Returns.MarketplaceReturnsSellerContactService, MarketplaceReturnsSellerContactService);
  container.bind(Returns.ReturnDrafts, ReturnDrafts);
  container.bind(Returns.ReturnsSellerFormModalService, ReturnsSellerFormModalService);
}
