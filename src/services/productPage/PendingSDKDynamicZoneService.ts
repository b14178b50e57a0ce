import type { OfferBlocks } from '@/services/product/ProductGQLCollectionGenerator';
import type { ProductGQLScope } from '@/services/product/productScopes';
import type { Offer } from '@/services/product/records';
import type { DynamicZone } from './records';

/** Stands for the zones that the marketing scripts fill: until these scripts run, no zone has anything. */
export class PendingSDKDynamicZoneService {
  getZone<Data>(_zoneName: string, _zoneId = 'Global'): DynamicZone<Data> | undefined {
    return undefined;
  }

  /** The offers of a zone's products, each with the index that the zone knows it by. */
  async getGQLSDKProducts(
    _products: { erpId: string | number }[],
    _scope: ProductGQLScope,
    _extraBlocks: OfferBlocks,
  ): Promise<(Offer & { sdkParams: { erpId: string } })[]> {
    return [];
  }
}
