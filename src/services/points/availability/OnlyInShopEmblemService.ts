import { inject } from '@/framework/ioc';
import { Product } from '@/services/product/identifiers';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import type { Offer, OfferEmblem } from '@/services/product/records';

const IN_AN_HOUR = 'only_in_shop_receive_in_hour';
/** The first that an offer has holds. */
const ZONES = ['only_in_shop_home_inpost_delivery', 'only_in_shop_home_delivery', IN_AN_HOUR];

/** The emblem that tells how a product that only stores have gets to the customer. */
export class OnlyInShopEmblemService {
  @inject(Product.ProductListAdditionalService) readonly gProductListAdditionalService!: ProductListAdditionalService;

  /** The emblems of a listing's tile. */
  getEmblems(offer: Offer): OfferEmblem[] {
    const emblems = this.gProductListAdditionalService.getAdditionals(offer.product_id)?.emblems ?? offer.emblems ?? [];
    return emblems.filter(({ place }) => place === 'list_prod_box');
  }

  getEmblemByZone(offer: Offer, zone: string): OfferEmblem | undefined {
    return this.getEmblems(offer).find((emblem) => emblem.zone === zone);
  }

  getEmblem(offer: Offer): OfferEmblem | null {
    return ZONES.map((zone) => this.getEmblemByZone(offer, zone)).find(Boolean) ?? null;
  }

  isOzg(emblem: OfferEmblem | null | undefined): boolean {
    return emblem?.zone === IN_AN_HOUR;
  }
}
