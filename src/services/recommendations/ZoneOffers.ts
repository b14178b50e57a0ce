import { markRaw, shallowRef } from 'vue';
import { Latest } from '@/framework/utils/requests/Latest';
import type { SDKOffer, SDKProductItem } from '@/services/sdk/records';

/** A place in a carousel; its offer may be on its way. */
export interface ZoneItem {
  erpId: string;
  isLoaded: boolean;
  offer: SDKOffer | null;
  hasAddToCartBtn?: boolean;
}

/** As many as a phone shows at once. */
const FIRST_BATCH = 3;

/** The offers of one carousel, in the script's order. Whatever shows `items` is drawn again as they arrive. */
export class ZoneOffers {
  private readonly fItems = shallowRef<readonly ZoneItem[]>([]);
  private readonly fLoads = new Latest();
  private fAskedFor = '';

  /** One that a component may keep in a field. */
  static create(load: (items: SDKProductItem[]) => Promise<SDKOffer[]>): ZoneOffers {
    return markRaw(new ZoneOffers(load));
  }

  private constructor(private readonly fLoad: (items: SDKProductItem[]) => Promise<SDKOffer[]>) {}

  get items(): readonly ZoneItem[] {
    return this.fItems.value;
  }

  get offers(): SDKOffer[] {
    return this.items.flatMap(({ offer }) => offer ?? []);
  }

  get isLoading(): boolean {
    return this.items.some(({ isLoaded }) => !isLoaded);
  }

  /**
   * The first few don't wait for the rest. The same products again change nothing, since a script fills its zones
   * at each visit. What doesn't exist or can't be had loses its place; after a failure the next call tries again.
   */
  async show(products: readonly SDKProductItem[], firstBatch = FIRST_BATCH): Promise<void> {
    const wanted = JSON.stringify(products);
    if (wanted === this.fAskedFor) return;
    this.fAskedFor = wanted;
    const isLatest = this.fLoads.begin();
    const unique = [...new Map(products.map((product) => [String(product.erpId), product])).values()];
    this.fItems.value = unique.map(({ erpId }) => ({ erpId: String(erpId), isLoaded: false, offer: null }));

    const loadBatch = async (batch: SDKProductItem[]) => {
      let offers: SDKOffer[] = [];
      try {
        offers = await this.fLoad(batch);
      } catch (error) {
        if (isLatest()) this.fAskedFor = '';
        throw error;
      } finally {
        if (isLatest()) this.place(batch, offers);
      }
    };
    const batches = [unique.slice(0, firstBatch), unique.slice(firstBatch)];
    await Promise.all(batches.filter((batch) => batch.length > 0).map(loadBatch));
  }

  /** Today's prices for what is shown. Fails when they can't be had. */
  async renew(): Promise<void> {
    const products = this.offers.map(({ sdkParams, installmentEmblem }) => ({ ...sdkParams, installmentEmblem }));
    if (products.length === 0) return;
    const isLatest = this.fLoads.current();
    const offers = new Map((await this.fLoad(products)).map((offer) => [offer.sdkParams.erpId, offer]));
    if (!isLatest()) return;
    this.fItems.value = this.items.map((item) => ({ ...item, offer: offers.get(item.erpId) ?? item.offer }));
  }

  private place(batch: SDKProductItem[], offers: SDKOffer[]): void {
    this.fItems.value = this.items.flatMap((item) => {
      if (!batch.some(({ erpId }) => String(erpId) === item.erpId)) return item;
      const offer = offers.find(({ sdkParams }) => sdkParams.erpId === item.erpId);
      return offer ? { ...item, isLoaded: true, offer, hasAddToCartBtn: offer.hasAddToCartBtn } : [];
    });
  }
}
