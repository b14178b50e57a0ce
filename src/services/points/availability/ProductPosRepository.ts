import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { NearbyStoresRequest, PointOfSale } from '../contract/records';

const STORES = 40;

/** The stores near a place, with what each has of a product. */
export class ProductPosRepository extends Repository {
  protected override readonly errorType = ApiErrorType.POS;

  getPosByCity(request: NearbyStoresRequest): Promise<PointOfSale[]> {
    return this.getNearby(request, request.address, 'stock_gte');
  }

  getPosByCoordinates(request: NearbyStoresRequest): Promise<PointOfSale[]> {
    return this.getNearby(request, `${request.latitude},${request.longitude}`, 'minStock');
  }

  /** With the time that each store needs to get the product. */
  getPosByCityName({ productId, address, distance, only_available, withRealStock }: NearbyStoresRequest) {
    const url = `/product-offers/${productId}/nearby-pos-with-delivery-time`;
    const filter = { city: address, distance, only_available, with_real_stock: withRealStock };
    return this.get<PointOfSale[]>({ url, query: { filter } }, { paginationLimit: STORES });
  }

  /** The platform calls the least stock differently for a typed place and for a position. */
  private getNearby(request: NearbyStoresRequest, address: string | undefined, stockKey: string) {
    const filter = {
      address,
      limit: request.limit ?? STORES,
      min_pos_available: request.posAvailableMinLimit,
      min_available_send_from_pos: request.posSZSAvailableMinLimit,
      only_ozg: request.isOzg ? 1 : undefined,
      distance: request.distance || undefined,
      [stockKey]: request.minStock || undefined,
      with_real_stock: request.withRealStock,
    };
    const url = `/product-offers/${request.productId}/nearby-pos`;
    return this.get<PointOfSale[]>({ url, query: { filter } }, { paginationLimit: request.paginationLimit ?? STORES });
  }
}
