import { createServiceIdentifier } from '@/framework/ioc';
import type { CustomerReturnsRepository } from './CustomerReturnsRepository';
import type { CustomerReturnsService } from './CustomerReturnsService';
import type { MarketplaceReturnsSellerContactService } from './MarketplaceReturnsSellerContactService';
import type { ReturnDrafts } from './ReturnDrafts';
import type { ReturnsSellerFormModalService } from './ReturnsSellerFormModalService';
import type { ReturnsService } from './ReturnsService';

/**
 * The classes are imported as types alone, which leave nothing at run time. With a plain import
 * used as a value, whoever needs one key, `ReturnsService` included, would load that class too.
 */
export const Returns = {
  CustomerReturnsRepository: createServiceIdentifier<CustomerReturnsRepository>('Customer:CustomerReturnsRepository'),
  CustomerReturnsService: createServiceIdentifier<CustomerReturnsService>('TKZ0026M01:CustomerReturnsService'),
  MarketplaceReturnsSellerContactService: createServiceIdentifier<MarketplaceReturnsSellerContactService>(
    'TKZ0026A00:MarketplaceReturnsSellerContactService',
  ),
  ReturnDrafts: createServiceIdentifier<ReturnDrafts>('TKZ0026M01:ReturnDrafts'),
  ReturnsSellerFormModalService: createServiceIdentifier<ReturnsSellerFormModalService>(
    'TKZ0026M01:ReturnsSellerFormModalService',
  ),
  /** What links and orders need. It comes without the rest, in the chunk "ReturnsEntry". */
  ReturnsService: createServiceIdentifier<ReturnsService>('TKZ0026M01:ReturnsService'),
};
