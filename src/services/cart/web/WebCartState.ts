/*
 * Holds the state that the web cart adds to the shared cart state and derives values from both.
 * Flags live in the reactive fWeb, which subclasses can change directly and pages change through
 * the setters; state merges it with the inherited fState for reading. Counts, services and
 * locations are computed at each read from the cart's lines, the summary or the current route, so
 * they need no refreshing of their own.
 */
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { Product } from '@/services/product/identifiers';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import type { Offer } from '@/services/product/records';
import { isAccountPlus, offerOf, servicesOf } from '../contract/cartLines';
import { CartState } from '../CartState';
import { CartLocation } from '../contract/constants';
import type { CartAlert, CartElement, CartServiceRow } from '../contract/records';
import { WebRouter } from './WebRouter';

const LOCATIONS: Record<string, CartLocation | undefined> = {
  'Checkout:Account': CartLocation.LOGIN,
  'Checkout:Address': CartLocation.ADDRESS,
  'Checkout:DeliveryCalendar': CartLocation.CALENDAR,
  'Checkout:Summary': CartLocation.SUMMATION,
};

/** What the web shop's cart knows beyond the phone's. */
export abstract class WebCartState extends CartState {
  @inject(WebRouter) readonly gWebRouter!: WebRouter;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Product.ProductListAdditionalService) readonly gAdditionalService!: ProductListAdditionalService;

  /**
   * Loading and an outdated summary are the starting point, so a page read before the first load
   * doesn't take the cart for a finished, empty one.
   */
  @Reactive() protected readonly fWeb = {
    alerts: [] as CartAlert[],
    isLoading: true,
    isError: false,
    isSummaryOutdated: true,
    isServicesCompatibilityBusy: false,
    isPaymentCompatibilityBusy: false,
    isBankPaymentError: false,
    isPaymentNotSelectedError: false,
    isPostcodeValid: false,
    isPostcodeValidationLoading: false,
    isStickyButtonVisible: true,
    /** Typed by the customer; the addresses' own goes first. */
    postcode: '',
  };

  /**
   * Null stands for not read yet.
   */
  private fGroupServicesConfig: unknown = null;

  /**
   * A new object at each read, in which a member of fWeb wins over one of the same name in fState.
   * Setting a member on the result doesn't change the cart.
   */
  override get state() {
    return { ...this.fState, ...this.fWeb };
  }

  /**
   * A line without a quantity counts as one, while a quantity of 0 adds nothing: 2, undefined and
   * 0 give 3.
   */
  override get count(): number {
    return this.items.reduce((sum, { quantity }) => sum + (quantity ?? 1), 0);
  }

  get cartServices(): CartServiceRow[] {
    return servicesOf(this.fState.summary);
  }

  get independentServices(): CartServiceRow[] {
    return this.cartServices.filter(({ type }) => String(type) === 'independent');
  }

  get independentServicesCount(): number {
    return this.independentServices.reduce((sum, { quantity }) => sum + (quantity ?? 1), 0);
  }

  /**
   * Keeps the order and length of items, with undefined for a line that has no warehouse.
   */
  get warehouseIds() {
    return this.items.map(({ cart_item: item }) => item.system_data?.elements?.warehouse?.data);
  }

  get promotionServicesPrices() {
    return this.fState.summary?.promotion_services_prices ?? [];
  }

  get hasProductWithAvailabilityShopOnly(): boolean {
    return this.items.some((line) => offerOf(line).availability?.type === 'shops_only');
  }

  async getGroupServicesConfig(): Promise<unknown> {
    const read = async () =>
      safeJsonParse((await this.gControlPanelService.getValue(ControlPanelKeys.GROUP_SERVICES_LIST)) ?? 'null');
    // The result is kept after the first read. A missing setting parses to null, which isn't
    // remembered, so the next call asks again; calls made before the first read ends also ask for
    // themselves.
    return (this.fGroupServicesConfig ??= await read());
  }

  /**
   * Routes outside the table, the cart's own among them, count as the list.
   */
  getLocation(): CartLocation {
    return LOCATIONS[this.gWebRouter.currentRoute.name] ?? CartLocation.LIST;
  }

  /**
   * Independent services are counted as well, so a cart with no products but one such service
   * isn't empty.
   */
  isEmpty(): boolean {
    return this.count + this.independentServicesCount === 0;
  }

  /**
   * Ids are compared strictly, so the string "12" doesn't find the number 12.
   */
  findElementInSummary(offerId: Offer['id']): CartElement | null {
    return this.items.find((line) => offerOf(line).id === offerId) ?? null;
  }

  checkIfCartElementIsAccountPlus(line: CartElement): boolean {
    return isAccountPlus(line);
  }

  /**
   * True when the product has a club price for the web and the customer gets it, either through
   * this line's discount or through an account in the cart. Without a product id there are no
   * prices to look at, and the answer is false.
   */
  productPriceIsAccountPlus({ product_id: productId }: Partial<Offer>, line: CartElement): boolean {
    const prices = productId ? this.gAdditionalService.getAdditionals(productId)?.promotionPricesSalesChannel : null;
    const isMember = line.cart_item.grouped_discount?.discount_has_account_plus || this.checkPlusAccountInCart;
    return Boolean(prices?.web?.club_price && isMember);
  }

  setIsBankPaymentError(isError: boolean): void {
    this.fWeb.isBankPaymentError = isError;
  }

  setIsPaymentNotSelectedError(isError: boolean): void {
    this.fWeb.isPaymentNotSelectedError = isError;
  }

  setStickyButtonVisibility(isVisible: boolean): void {
    this.fWeb.isStickyButtonVisible = isVisible;
  }
}
