/*
 * Loads the purchase behind a complaint together with the areas that can be complained about, and
 * then fetches the texts for the cards of these areas in advance. The getters derive everything
 * from the one loaded record, and the choice of texts reads them, so the record has to be stored
 * first. Loading and error flags arrive in the same state through `fRequests`.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CMSService } from '@/services/content/CMSService';
import { Content } from '@/services/content/identifiers';
import type { CmsAddress } from '@/services/content/records';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Area, Source } from '../constants';
import { Complaints } from '../identifiers';
import type { ComplaintCategoriesData } from '../records';
import type { ComplaintCategoriesRepository } from './ComplaintCategoriesRepository';
import { SELLERS_PRODUCT } from './categoryCards';

/**
 * Loading from the beginning, so that the time before the first request doesn't look like an empty
 * result.
 */
const atRest = () => ({ categories: null as ComplaintCategoriesData | null, isLoading: true, isError: false });

/** What the customer may complain about, with the purchase that it belongs to. */
export class ComplaintCategoriesService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintCategoriesRepository)
  readonly gComplaintCategoriesRepository!: ComplaintCategoriesRepository;
  @inject(Content.CMSService) readonly gCMSService!: CMSService;

  @OfCustomer() @Reactive() private fState = atRest();

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** In the platform's order; none at all is the same as not knowing. */
  get areas(): string[] | undefined {
    const names = this.fState.categories?.areas.map(({ name }) => name);
    return names?.length ? names : undefined;
  }

  /**
   * False as well while nothing is loaded.
   */
  get isMarketplaceOrder(): boolean {
    return this.fState.categories?.seller.is_marketplace ?? false;
  }

  /** Texts of the card for products, the hidden one last. */
  get productCMSArea(): CmsAddress[] {
    // The first zone is the same for each source, the other two depend on it. An offline purchase
    // ends with 'product_offline_complaint_collapsed', any other with
    // 'product_complaint_collapsed'. Before the categories are there it counts as online.
    const source = this.fState.categories?.source ?? Source.ONLINE;
    return textsIn(
      'product_complaint_fixed_first',
      `product_${source}_complaint_fixed_rest`,
      source === Source.OFFLINE ? 'product_offline_complaint_collapsed' : 'product_complaint_collapsed',
    );
  }

  async loadCategoriesData(): Promise<boolean> {
    await this.fRequests.load(
      'ComplaintCategoriesService:loadCategoriesData',
      async () => {
        const categories = await this.gComplaintCategoriesRepository.getCategoriesData();
        // Stored before the texts are requested, because `loadCMSContent` reads the areas, the
        // seller and the source from here.
        this.fState.categories = categories;
        await this.loadCMSContent();
      },
      () => undefined,
      { message: 'Cannot fetch categories data ', level: 'error' },
    );
    // The request helper reports a failure through the flag, so the result is read from there.
    return !this.fState.isError;
  }

  /** The cards do without a text that doesn't come. */
  async loadCMSContent(): Promise<void> {
    const areas = this.areas ?? [];
    // The texts for other issues are always requested, the rest by area and seller. An online
    // purchase from the shop itself with the areas for product and delivery gives 2 + 3 + 2 = 7
    // zones.
    const requests = [
      ...textsIn('other_issues_complaint_fixed', 'other_issues_complaint_collapsed'),
      ...(areas.includes(Area.PRODUCT) ? this.productCMSArea : []),
      ...(this.isMarketplaceOrder ? textsIn(...SELLERS_PRODUCT.zones) : []),
      ...(areas.includes(Area.DELIVERY) ? textsIn('delivery_complaint_fixed', 'delivery_complaint_collapsed') : []),
      ...(areas.includes(Area.SERVICE) ? textsIn('service_complaint_fixed', 'service_complaint_collapsed') : []),
      ...(areas.includes(Area.PICKUP_POS)
        ? textsIn('shop_pickup_complaint_fixed', 'shop_pickup_complaint_collapsed')
        : []),
    ];
    // The error ends here. Passed on, it would mark the categories as failed too, though they have
    // arrived.
    try {
      await this.gCMSService.precache({ requests, scope: 'CMS_SIMPLE' });
    } catch (error) {
      this.gLogger.warn('ComplaintCategoriesService:loadCMSContent', 'Cannot load the texts of the cards', error);
    }
  }
}

function textsIn(...zones: string[]): CmsAddress[] {
  return zones.map((zone) => ({ place: 'complaints', zone }));
}
