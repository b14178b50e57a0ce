import type { ListingPageResult } from '@/services/product/queries/listingRecords';
import type { Offer } from '@/services/product/records';

/** Hands out one listing's offers, part after part. After a failure `next` tries the same part again. */
export interface ListingPager<Part extends ListingPageResult = ListingPageResult> {
  readonly hasMore: boolean;
  next(): Promise<Part>;
}

const FIRST_BATCH = 3;
export const PRODUCTS_PER_PAGE = 5;
export const IDENTIFIERS_PER_PAGE = 30;

/** For listings whose pages come with their offers. */
export class PagedOffers<Page extends ListingPageResult> implements ListingPager<Page> {
  hasMore = true;

  private fPage = 0;

  constructor(private readonly fLoadPage: (page: number) => Promise<Page>) {}

  async next(): Promise<Page> {
    const page = await this.fLoadPage(this.fPage + 1);
    this.fPage += 1;
    this.hasMore = this.fPage < page.pages;
    return page;
  }
}

/** For categories: light pages name the products, whose offers then come in small batches, the smallest first. */
export class QueuedOffers implements ListingPager {
  private readonly fQueue: number[] = [];
  private fLastPage!: ListingPageResult;
  private fBatchSize = FIRST_BATCH;

  constructor(
    private readonly fIdentifiers: ListingPager,
    private readonly fLoadOffers: (productIds: number[]) => Promise<Offer[]>,
  ) {}

  get hasMore(): boolean {
    return this.fQueue.length > 0 || this.fIdentifiers.hasMore;
  }

  async next(): Promise<ListingPageResult> {
    if (this.fQueue.length < this.fBatchSize && this.fIdentifiers.hasMore) {
      this.fLastPage = await this.fIdentifiers.next();
      this.fQueue.push(...this.fLastPage.offers.map((offer) => offer.product_id));
    }
    const batch = this.fQueue.slice(0, this.fBatchSize);
    const offers = await this.fLoadOffers(batch);
    this.fQueue.splice(0, batch.length);
    this.fBatchSize = PRODUCTS_PER_PAGE;
    offers.sort((one, other) => batch.indexOf(one.product_id) - batch.indexOf(other.product_id));
    return { ...this.fLastPage, offers };
  }
}
