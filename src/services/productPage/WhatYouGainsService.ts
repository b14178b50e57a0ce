/*
 * Fetches the gains attached to one product's offer and holds them, with the loading, error and
 * modal flags, in one state object that views read through `state`. A load empties the held items,
 * asks for the offer, puts its gains in emblem order and stores them closed. The request helper
 * writes its progress flags into that same object. Opening an item and reporting an impression
 * work on gains already loaded and send no request for product data.
 */
import { elementDestinationHeaders } from '@/api/elementDestination';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { PromotionImpressionEvent, PromotionImpressionsFlushEvent } from '@/services/analytics/events';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer, OfferGain } from '@/services/product/records';

export interface WhatYouGain extends OfferGain {
  /** Shown with all that it says. */
  open: boolean;
}

/** The emblems that stand for the promotions of a product. */
export const GAINS_ZONE = 'above_attributes';

/** The promotions that come with one product. A page and a listing each have their own. */
export class WhatYouGainsService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @Serializable('TKZ0026A00:WhatYouGainsService.state')
  private fState = { isModalVisible: false, isLoading: true, isError: false, items: [] as WhatYouGain[] };

  /**
   * The flags that `Requests` reports are merged into the existing object, so the items and the
   * modal flag stay untouched.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));
  /**
   * Lasts as long as this instance and isn't emptied by `clearItems`, so loading another product
   * doesn't make a campaign count again.
   */
  private readonly fSeenCampaigns = new Set<number>();
  private fLoadedProductId: number | null = null;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get loadedProductId(): number | null {
    return this.fLoadedProductId;
  }

  /** A failure is told by `isError`. */
  async loadGainsForProduct(productId: number): Promise<void> {
    // Both conditions must hold: a product that loaded with no gains is asked for again on the
    // next call.
    if (productId === this.fLoadedProductId && this.fState.items.length > 0) return;
    // Emptying first keeps the previous product's gains from showing during the request, and
    // leaves the loaded id null if it fails.
    this.clearItems();
    await this.fRequests.load(
      'WhatYouGainsService::loadGainsForProduct',
      async () => {
        const [offer] = await this.gProductGQLRepository.getProductOffersByProduct(
          ProductIdentifierType.PRODUCT_ID,
          [productId],
          ['ID', 'WHAT_YOU_GAINS', 'EMBLEMS'],
          undefined,
          { headers: elementDestinationHeaders(this.gAppService.getConfig()), description: 'Load gains for product' },
        );
        // An empty answer leaves `offer` undefined; throwing here turns it into a failed load
        // rather than a product with no gains.
        if (!offer) throw new Error(`No offer of product ${productId}`);
        return offer;
      },
      (offer) => {
        this.setItems(this.getSortedItems(offer));
        // Set only once the items are in place, because the check at the top of this method trusts
        // it.
        this.fLoadedProductId = productId;
      },
      { message: 'Cannot load gains for product' },
    );
  }

  /** In the order of their emblems, after those that have none. */
  getSortedItems({ whatYouGains, emblems }: Offer): WhatYouGain[] {
    // Page ids go through `Number` on both sides of the comparison, so "12" and 12 match.
    const pages = (emblems ?? []).filter(({ zone }) => zone === GAINS_ZONE).map(({ page_id }) => Number(page_id));
    const placeOf = ({ page_id }: OfferGain) => pages.indexOf(Number(page_id));
    // `indexOf` gives -1 for a gain without an emblem, which sorts it first. With emblem pages [7,
    // 3] and gains 3, 9, 7 the places are 1, -1, 0, so the order becomes 9, 7, 3. Equal places
    // keep their incoming order, and `map` makes a new array, so the offer's own list isn't
    // reordered.
    return (whatYouGains ?? []).map((gain) => ({ ...gain, open: false })).sort((a, b) => placeOf(a) - placeOf(b));
  }

  showItem({ page_id: pageId }: { page_id?: number }, open: boolean): void {
    // A missing page id becomes NaN, which equals nothing, so the call then changes no item.
    const item = this.fState.items.find(({ page_id }) => Number(page_id) === Number(pageId));
    if (item) item.open = open;
  }

  /** Once for a campaign. */
  sendImpressionEmblem({ campaign_id: id, title }: OfferGain): void {
    if (this.fSeenCampaigns.has(id)) return;
    this.fSeenCampaigns.add(id);
    this.gEvents.publish(PromotionImpressionEvent, { id, name: title, position: 'Dopisek | Drawer' });
    this.gEvents.publish(PromotionImpressionsFlushEvent, {});
  }

  setLoading(isLoading: boolean): void {
    this.fState.isLoading = isLoading;
  }

  setError(isError: boolean): void {
    this.fState.isError = isError;
  }

  setItems(items: WhatYouGain[]): void {
    this.fState.items = items;
  }

  setModalVisibility(isVisible: boolean): void {
    this.fState.isModalVisible = isVisible;
  }

  /**
   * The id goes together with the items, so the next load of the same product sends a request.
   */
  clearItems(): void {
    this.setItems([]);
    this.fLoadedProductId = null;
  }
}
