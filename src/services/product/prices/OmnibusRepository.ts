/*
 * Asks the gateway for the lowest prices of several products in one GET request, authorised with
 * the token of its own configuration entry.
 */
import { ApiErrorType } from '@/api/ApiError';
import { GatewayRepository } from '@/api/gateway/GatewayRepository';

export interface OmnibusRequest {
  websiteIdentifier: string;
  productIdentifiers: readonly string[];
  currency: string;
  warehouseIdentifier: string;
  salesChannel: 'app' | 'web';
}

export interface OmnibusPriceForce {
  productIdentifier: string;
  /** The lowest price of the last 30 days, in grosze. */
  gross: number;
}

/** The gateway's history of prices. */
export class OmnibusRepository extends GatewayRepository {
  protected readonly app = 'omnibus';
  protected readonly errorType = ApiErrorType.OMNIBUS;

  protected override get baseHeaders(): Record<string, string> {
    const token = this.gAppService.getConfig().gateway.apps.omnibus.params?.token ?? '';
    return { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json', Accept: 'application/json' };
  }

  getOmnibusForcePrice({ productIdentifiers, ...rest }: OmnibusRequest): Promise<OmnibusPriceForce[]> {
    // Empty values are dropped, so the empty warehouse that `OmnibusService` passes for a line
    // without one leaves the parameter out.
    const query = new URLSearchParams(Object.entries(rest).filter(([, value]) => value));
    // The key is repeated for each product: two identifiers give two `productIdentifier[]`
    // entries, which a plain object couldn't hold.
    for (const identifier of productIdentifiers) query.append('productIdentifier[]', identifier);
    return this.get(`/api/price_metrics/omnibus_metrics?${query}`);
  }
}
