import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { Opinions } from '../identifiers';
import type { Opinion, OpinionPage, OpinionPaging } from '../records';
import type { AuthorOpinionRepository } from './AuthorOpinionRepository';

const PAGE_SIZE = 5;

/** The opinions that the customer has written, with the products that they are about. */
export class AuthorOpinionService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Opinions.AuthorOpinionRepository) readonly gAuthorOpinionRepository!: AuthorOpinionRepository;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @OfCustomer() @Serializable('Opinion:AuthorOpinionService.state') private fState = {
    isLoading: false,
    isError: false,
    /** The last page. */
    data: null as OpinionPage | null,
    products: [] as Offer[],
    /** All pages so far. */
    loadedOpinions: [] as Opinion[],
  };

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isLastPage(): boolean {
    const { page = 1, pages = 1 } = this.fState.data?.paginator ?? {};
    return page >= pages;
  }

  productOf({ object_id }: Opinion): Offer | null {
    return this.fState.products.find((offer) => getOfferAttribute(offer, 'erp_id') === object_id) ?? null;
  }

  /** Nothing for a guest. */
  async loadOpinionsForCurrentUser(paging: OpinionPaging, withLoading = true): Promise<void> {
    await this.gCustomerService.waitUntilReady();
    const { profile } = this.gCustomerService.state;
    if (profile?.id) await this.loadOpinions(String(profile.id), paging, withLoading);
  }

  /** The first page begins the list anew, others join it. */
  loadOpinions(authorId: string, paging: OpinionPaging, withLoading = true): Promise<void> {
    const params = this.getParams(paging);
    const request = (params.page === 1 ? this.fRequests.load : this.fRequests.share).bind(this.fRequests);
    return request(
      'loadOpinions',
      async () => {
        const data = await this.gAuthorOpinionRepository.getAuthorsOpinions(authorId, params);
        return { data, products: await this.loadProductsForLoadedOpinions(data.elements) };
      },
      ({ data, products }) => {
        const before = params.page === 1 ? [] : this.fState.loadedOpinions;
        // One written meanwhile moves the last of a page on to the next.
        const added = data.elements.filter(({ id }) => !before.some((known) => known.id === id));
        this.fState.products.push(...products);
        Object.assign(this.fState, { data, loadedOpinions: [...before, ...added], isError: false });
      },
      {
        tag: 'AuthorOpinionService:loadAuthorsOpinions',
        message: "Cannot load author's opinions",
        isQuiet: !withLoading,
        // Also of a page that nobody waits for.
        onError: () => (this.fState.isError = true),
      },
    );
  }

  getParams({ page, perPage = PAGE_SIZE }: OpinionPaging): Required<OpinionPaging> {
    return { page, perPage };
  }

  /** Loads the products that aren't known yet. An opinion can be read without its product. */
  private async loadProductsForLoadedOpinions(opinions: Opinion[]): Promise<Offer[]> {
    const ids = opinions.filter((opinion) => !this.productOf(opinion)).map(({ object_id }) => object_id);
    try {
      return await this.gProductGQLRepository.getProductOffersByProduct(
        ProductIdentifierType.ERP_ID,
        [...new Set(ids)],
        ['NAME', 'GALLERY', 'ATTRIBUTES_SYSTEM'],
      );
    } catch (error) {
      const message = 'Cannot load products for loaded opinions';
      this.gLogger.warn('AuthorOpinionService:loadProductsForLoadedOpinions', message, error);
      return [];
    }
  }
}
