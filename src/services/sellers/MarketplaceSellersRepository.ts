/*
 * Fetches sellers by id from the marketplace GraphQL endpoint. The requested blocks are turned
 * into one selection of fields, sent as a single query, and the answer is returned as it came. An
 * answer without a seller list becomes an ApiError, so callers have to handle a rejection.
 */
import { dataOf } from '@/api/answers';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import type { GQLAnswer, OndrelApiGQLService } from '@/api/graphql/OndrelApiGQLService';
import { select } from '@/api/graphql/selection';
import { Ondrel } from '@/api/identifiers';
import { inject } from '@/framework/ioc';
import type { MarketplaceSeller, MarketplaceSellerBlock } from './records';

const ADDRESS = 'street1 street2 zipCode city state countryIsoCode';

const FIELDS: Record<MarketplaceSellerBlock, string> = {
  SELLER: `sellerId name companyName slug returnWindow contact { phone phoneSecondary email website } address { ${ADDRESS} }`,
  SELLER_RETURN_DETAILS: `returnAddress { ${ADDRESS} } returnData { policy cost }`,
  SELLER_COMPLAINT_DETAILS: `complaintAddress { ${ADDRESS} } complaintData { policy }`,
  ATTRIBUTES: 'attributes { name value }',
};

export class MarketplaceSellersRepository {
  @inject(Ondrel.OndrelApiGQLService) readonly gOndrelApiGQLService!: OndrelApiGQLService;

  /** Who the sellers are, and the blocks on top of that. */
  async getSellersDataByIds(ids: number[], blocks: MarketplaceSellerBlock[] = []): Promise<MarketplaceSeller[]> {
    // SELLER always comes first, and the Set keeps it from being selected twice: ['SELLER',
    // 'ATTRIBUTES'] still yields two groups.
    const fields = [...new Set(['SELLER' as const, ...blocks])].map((block) => FIELDS[block]).join(' ');
    const request = this.gOndrelApiGQLService
      .query()
      .name('Sellers')
      .key('seller', { ids: ids.map(String) })
      .values(select(fields));
    const type = ApiErrorType.GRAPHQL;
    const { data, errors } = await dataOf<GQLAnswer<{ seller: MarketplaceSeller[] }>>(
      this.gOndrelApiGQLService.request({ uri: '/graphql/marketplace/query', request }),
      type,
    );
    // An empty list passes, so an unknown id shows up as a missing element and not as an error.
    if (!data?.seller) throw new ApiError({ type, code: '200', message: JSON.stringify(errors), data: errors });
    return data.seller;
  }
}
