/*
 * Shapes offers, services and warranties into flat records with the same basic keys, for the
 * controllers to report. In all three methods the caller's additional details are spread last, so
 * they can add a key or replace one set here. Only `offer` is asynchronous, as it waits for the
 * custom dimensions from `GTMHelper`; services and warranties are ready at once.
 */
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { getOfferAttribute, getOfferItemId, getOfferSeller } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { Analytics } from '../../identifiers';
import type { GTMHelper, TrackedPlace } from './GTMHelper';
import { formatPriceAsFloat, getItemCategory2, getProductVariant, SERVICE, WARRANTY } from './itemValues';

export type GA4Item = Record<string, unknown>;

interface OfferDetails {
  list?: string;
  /** The category that a list was chosen by, in place of the department. */
  isFromList?: boolean;
  /** Added to the item, or in place of its own. */
  [key: string]: unknown;
}

interface ExtraDetails {
  id?: string | number | null;
  /** Whole, with the product's number. */
  name: string;
  list?: string;
  price?: number | string | null;
  [key: string]: unknown;
}

/** Makes the items that all shopping events consist of: one way for offers, services and warranties each. */
export class GA4ItemBuilder {
  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  /** The shop's domain. */
  get affiliation(): string {
    return new URL(this.gAppService.getConfig().baseUrl).host.replace(/^www\./, '');
  }

  /** The retailer, unless the offer is another's. */
  getSellerName(offer?: Offer | null): string {
    // An empty seller name falls back to the configured one too, not just a missing seller.
    return getOfferSeller(offer)?.name || this.gAppService.getConfig().seller.name;
  }

  /**
   * `list` and `isFromList` are taken out first so that they don't end up as keys of the item.
   * What remains in `more` wins over the custom dimensions as well, and a key that is present but
   * undefined still replaces the earlier value.
   */
  async offer(offer: Offer, place: TrackedPlace, { list, isFromList, ...more }: OfferDetails): Promise<GA4Item> {
    // The two ends of this array serve different fields: with categories 10 `RTV` and 20
    // `Telewizory`, `item_list_id` is `10`, while `item_category` outside lists is `Telewizory`.
    const categories = offer.categories ?? [];
    return {
      item_id: getOfferItemId(offer),
      item_name: offer.name,
      affiliation: this.affiliation,
      currency: 'PLN',
      item_brand: getOfferAttribute(offer, 'producer') ?? '',
      item_category: isFromList ? this.getListCategory(offer, place) : (categories.at(-1)?.name ?? ''),
      item_category2: getItemCategory2(offer),
      item_category3: this.gGTMHelper.getCategoryNameByOffer(offer),
      item_list_id: String(categories[0]?.id ?? ''),
      item_list_name: list,
      item_variant: getProductVariant(offer),
      seller_name: this.getSellerName(offer),
      price: formatPriceAsFloat(offer.price_gross),
      ...(await this.gGTMHelper.getCustomDimensions(offer, place)),
      ...more,
    };
  }

  /**
   * `produkt` is a default that callers replace by passing `item_variant`.
   */
  service({ id, name, list, price, ...more }: ExtraDetails): GA4Item {
    return {
      item_id: id,
      item_name: name,
      affiliation: this.affiliation,
      currency: 'PLN',
      item_brand: SERVICE,
      item_category3: SERVICE,
      item_list_name: list,
      item_variant: 'produkt',
      price: formatPriceAsFloat(price),
      ...more,
    };
  }

  /**
   * Has no variant or seller of its own; callers pass both in the additional details.
   */
  warranty({ id, name, list, price, ...more }: ExtraDetails): GA4Item {
    return {
      item_id: id,
      item_name: name,
      affiliation: this.affiliation,
      currency: 'PLN',
      item_brand: WARRANTY,
      item_category: WARRANTY,
      item_category2: WARRANTY,
      item_category3: WARRANTY,
      item_list_name: list,
      price: formatPriceAsFloat(price),
      ...more,
    };
  }

  private getListCategory(offer: Offer, place: TrackedPlace): string {
    // The offer's first category is used only when the helper returns null or undefined.
    const near = this.gGTMHelper.getCategory(offer, 2, place) ?? offer.categories?.[0]?.name;
    // On a search there is no department to name, so the offer's last category is used, or an
    // empty string if it has none.
    return near === 'search' ? (offer.categories?.at(-1)?.name ?? '') : this.gGTMHelper.getItemCategory(offer, place);
  }
}
