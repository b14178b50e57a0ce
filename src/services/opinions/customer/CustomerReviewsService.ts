import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { Opinions } from '../identifiers';
import type { ReviewsToAdd, ReviewsToAddPage, ReviewToAdd } from '../records';
import type { AuthorOpinionService } from './AuthorOpinionService';
import type { CustomerReviewsRepository } from './CustomerReviewsRepository';

/** No order list that is shown has more products. */
const ALL = 999;
/** The second page of those to add comes by itself, before the customer has scrolled. */
const PAGES_AT_FIRST = 2;
const ATTRIBUTES = ['erp_id', 'pre_index', 'ean', 'product_set_ean', 'producer', 'category_id'];

/** What the customer has bought and could review. Their reviews themselves are the author service's. */
export class CustomerReviewsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Opinions.AuthorOpinionService) readonly gAuthorOpinionService!: AuthorOpinionService;
  @inject(Opinions.CustomerReviewsRepository) readonly gCustomerReviewsRepository!: CustomerReviewsRepository;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @OfCustomer() @Serializable('Customer:CustomerReviewsService.state') private fState = {
    isLoading: false,
    /** The products to review, or the next of them, couldn't be had. What is shown stays. */
    isError: false,
    addedReviewsPage: 1,
    addedReviewsLimit: 5,
    /** Null until they are loaded. */
    reviewsToAdd: null as ReviewsToAdd | null,
    /** The last that is loaded. */
    reviewsToAddPage: 1,
    reviewsToAddLimit: 5,
    validOpinionCount: 0,
    /** The products of the listed orders that wait for a review. */
    productsOfOrders: [] as ReviewToAdd[],
  };

  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isLastPage(): boolean {
    return this.fState.reviewsToAddPage >= (this.fState.reviewsToAdd?.pages ?? 1);
  }

  setReviewsToAddLimit(limit: number): void {
    this.fState.reviewsToAddLimit = limit;
  }

  /** Both lists from their beginning. */
  async loadData(useVersion2: boolean): Promise<void> {
    await Promise.all([this.setAddedReviewsPage(1), this.setReviewsToAddPage(1, useVersion2)]);
  }

  loadAddedReviews(): Promise<void> {
    const { addedReviewsPage: page, addedReviewsLimit: perPage } = this.fState;
    return this.gAuthorOpinionService.loadOpinionsForCurrentUser({ page, perPage });
  }

  setAddedReviewsPage(page: number): Promise<void> {
    this.fState.addedReviewsPage = page;
    return this.loadAddedReviews();
  }

  loadReviewsToAdd(): Promise<void> {
    return this.setReviewsToAddPage(1, false);
  }

  loadReviewsToAddV2(): Promise<void> {
    return this.setReviewsToAddPage(1, true);
  }

  /** The first page begins the list anew, others join it. A page that fails can be asked for again. */
  setReviewsToAddPage(page: number, useVersion2: boolean, withLoading = true): Promise<void> {
    const request = (page === 1 ? this.fRequests.load : this.fRequests.share).bind(this.fRequests);
    return request(
      'loadReviewsToAddV2',
      () => this.askForReviewsToAdd(page, useVersion2),
      (answer) => this.takeReviewsToAdd(page, answer),
      {
        tag: 'CustomerReviewsService:loadReviewsToAddV2',
        message: 'Add reviews not loaded',
        isQuiet: !withLoading,
        onError: () => (this.fState.isError = true),
      },
    );
  }

  /** Behind what is shown, unless the customer has gone on to further pages. False when it fails. */
  async renewReviewsToAdd(): Promise<boolean> {
    const { reviewsToAddPage: last } = this.fState;
    if (last > PAGES_AT_FIRST) return true;
    const pages = Array.from({ length: last }, (_, index) => index + 1);
    return this.fRequests.renew(
      'loadReviewsToAddV2',
      () => this.fState.reviewsToAdd,
      () => Promise.all(pages.map((page) => this.askForReviewsToAdd(page, true))),
      (answers) => answers.forEach((answer, index) => this.takeReviewsToAdd(pages[index], answer)),
      { tag: 'CustomerReviewsService:loadReviewsToAddV2', message: 'Add reviews not loaded' },
    );
  }

  /** Apart from the pages of the reviews' own screen. Those of more orders join what is there. */
  loadReviewsOfOrders(orderNumbers: string[], isMore = false): Promise<void> {
    return this.fRequests.load(
      // No page's answer takes that of another one's place.
      isMore ? `loadReviewsOfOrders from ${orderNumbers[0]}` : 'loadReviewsOfOrders',
      () => this.gCustomerReviewsRepository.getReviewsToAddV2({ page: 1, limit: ALL, orderNumbers }),
      ({ items }) => (this.fState.productsOfOrders = isMore ? [...this.fState.productsOfOrders, ...items] : items),
      { tag: 'CustomerReviewsService:loadReviewsOfOrders' },
    );
  }

  /** 0 when nobody can tell. */
  async getTotalReviewsToAddV2(): Promise<number> {
    try {
      return (await this.gCustomerReviewsRepository.getReviewsToAddV2({ page: 1, limit: 1 })).total_count;
    } catch (error) {
      this.gLogger.warn('CustomerReviewsService:getTotalReviewsToAddV2', 'Could not get total count', error);
      return 0;
    }
  }

  loadProductOffersByProduct(productIds: number[]): Promise<Offer[]> {
    return this.gProductGQLRepository.getProductOffersByProduct(ProductIdentifierType.PRODUCT_ID, productIds, [
      'PRODUCT_ID',
      'NAME',
      'GALLERY',
      'LINK',
      'CATEGORIES',
      'FLAGS',
      ['ATTRIBUTES_SYSTEM', { originalName: ATTRIBUTES }],
    ]);
  }

  private async askForReviewsToAdd(page: number, useVersion2: boolean) {
    const paging = { page, limit: this.fState.reviewsToAddLimit };
    const answer = await (useVersion2
      ? this.gCustomerReviewsRepository.getReviewsToAddV2(paging)
      : this.gCustomerReviewsRepository.getReviewsToAdd(paging));
    const offers = await this.loadProductOffersByProduct(answer.items.map(({ product_id }) => product_id));
    return { answer, offers };
  }

  private takeReviewsToAdd(page: number, { answer, offers }: { answer: ReviewsToAddPage; offers: Offer[] }): void {
    const before = (page > 1 && this.fState.reviewsToAdd?.products) || [];
    const added = answer.items.filter(({ product_id: id }) => !before.some(({ product_id }) => product_id === id));
    const products = added.map((item) => ({
      ...item,
      offer: offers.find(({ product_id }) => product_id === item.product_id),
    }));
    Object.assign(this.fState, {
      reviewsToAdd: { pages: answer.pages, count: answer.total_count, products: [...before, ...products] },
      reviewsToAddPage: page,
      validOpinionCount: answer.valid_opinion_count,
      isError: false,
    });
  }
}
