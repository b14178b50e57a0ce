import type { ApiError } from '@/api/ApiError';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { CartType } from '../contract/constants';
import { CartLoadedEvent, MiniCartErrorEvent, MiniCartReloadedEvent } from '../contract/events';
import { Cart } from '../identifiers';
import type { MarketPlaceCartService } from '../MarketPlaceCartService';
import type { MiniCartRepository } from './MiniCartRepository';
import type { MiniCartSummary } from '../contract/records';

/** Routes that have the whole cart, or must not be disturbed. */
// prettier-ignore
export const MiniCartLoadBlockList = [
  'Checkout:Transport', 'Checkout:Payment', 'Checkout:Address', 'Checkout:Summary', 'Checkout:Account',
  'Checkout:DeliveryCalendar', 'Order:OrderCancel', 'Installment:InstallmentsCalculation',
  'Installment:InstallmentsAgreement', 'Installment:InstallmentConsents', 'Installment:InstallmentsDecision',
  'Installment:IdentityConfirmation', 'Installment:SigningAgreement', 'Installment:Confirmation',
  'Installment:ExpiredAgreement',
];

// prettier-ignore
const OFFER_BLOCKS: OfferBlocks = [
  'BASE', 'AVAILABILITY', 'PROMOTION_PRICES_SALES_CHANNEL', 'CATEGORIES', 'SWITCHES', 'MARKETPLACE_SELLERS',
  ['ATTRIBUTES_SYSTEM', { originalName: ['ean', 'erp_id', 'model', 'pre_index', 'product_set_ean', 'producer'] }],
  ['ATTRIBUTES_UNASSIGNED_SIMPLE', { originalName: ['konto_korzysci'] }],
];

/** A cheap summary of the cart, for places outside the checkout. */
export class MiniCartService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Cart.MiniCartRepository) readonly gMiniCartRepository!: MiniCartRepository;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @Serializable('Cart:MiniCartService.state')
  private fState = {
    isLoading: true,
    isError: false,
    /** Holds the one last summary. */
    summary: [] as MiniCartSummary[],
    isSummaryOutdated: true,
    isVisible: false,
    productsList: [] as readonly Offer[],
  };

  private readonly fLoads = new Latest();
  private fHiding?: ReturnType<typeof setTimeout>;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get count(): number {
    return this.fState.summary[0]?.items_quantity ?? 0;
  }

  get total(): number {
    return this.fState.summary[0]?.total ?? 0;
  }

  get items(): MiniCartSummary['items'] {
    return this.fState.summary[0]?.items ?? [];
  }

  get isFirstCartStep(): boolean {
    return this.gMarketPlaceCartService.isFirstCartStep;
  }

  get hasProductWithAvailabilityShopOnly(): boolean {
    return this.fState.productsList.some((offer) => offer.availability?.type === 'shops_only');
  }

  /** The start of the application neither waits for it nor fails with it. */
  @OnEvent(FrontReadyEvent)
  onFrontReady(): void {
    this.loadCart().catch(() => undefined);
  }

  async loadCart(): Promise<void> {
    if (this.isFirstCartStep || MiniCartLoadBlockList.includes(this.gMarketPlaceCartService.currentRoute)) return;
    await this.gCustomerService.waitUntilReady();
    Object.assign(this.fState, { isLoading: true, isError: false });
    try {
      await this.loadSummary();
      this.gEvents.publish(CartLoadedEvent, { cartType: CartType.MINI_CART });
    } catch (error) {
      this.gLogger.warn('Cart:MiniCartService.loadCart()', 'Cannot load cart content.', error);
      this.fState.isError = true;
      this.handleError(error);
    } finally {
      this.fState.isLoading = false;
      void this.loadProductsData();
    }
  }

  async reloadCart(): Promise<void> {
    try {
      await this.loadSummary();
    } catch (error) {
      this.gLogger.warn('Cart:MiniCartService.reloadCart()', 'Cannot reload cart', error);
      this.handleError(error);
    } finally {
      void this.loadProductsData().then(() => this.gEvents.publish(MiniCartReloadedEvent));
    }
  }

  async loadProductsData(): Promise<void> {
    const isLatest = this.fLoads.current();
    const ids = this.items.map((item) => item.product_id);
    try {
      const { PRODUCT_ID } = ProductIdentifierType;
      const offers = await this.gProductGQLRepository.getProductOffersByProduct(PRODUCT_ID, ids, OFFER_BLOCKS);
      if (isLatest()) this.fState.productsList = deepFreeze(offers);
    } catch (error) {
      this.gLogger.warn('MiniCartService.loadProductsData', 'Cannot load offers for check availability', error);
    }
  }

  handleError(error: unknown): never {
    const { type, code } = error as Partial<ApiError>;
    this.gLogger.warn('Cart:MiniCartService.handleError', `Cart error type: ${type}, code = ${code}`);
    this.gEvents.publish(MiniCartErrorEvent, { error });
    throw error;
  }

  @OnEvent(CustomerLeftEvent)
  clearMinicart(): void {
    this.fLoads.cancel();
    this.fState.summary = [];
    this.fState.productsList = [];
  }

  showTemporarily(milliseconds: number): void {
    this.fState.isVisible = true;
    clearTimeout(this.fHiding);
    this.fHiding = setTimeout(() => (this.fState.isVisible = false), milliseconds);
  }

  private async loadSummary(): Promise<void> {
    const isLatest = this.fLoads.begin();
    this.fState.isSummaryOutdated = true;
    const summary = await this.gMiniCartRepository.getMiniSummaryExtended();
    if (isLatest()) Object.assign(this.fState, { summary: [summary], isSummaryOutdated: false });
  }
}
