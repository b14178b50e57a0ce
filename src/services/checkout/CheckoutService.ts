/*
 * Keeps the checkout in step with the cart and loads what its lines show beyond the cart's own
 * data. A full reload runs the loads of transports, payments, services and the cart side by side,
 * and only then hands the cart's choices to the payment and transport services. Both kinds of
 * reload go through one wrapper that marks the summary as outdated until the loads succeed; each
 * then sends a failure its own way. The lines' extras are kept by the additional service, and the
 * omnibus check reads them from there.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { CartErrorService } from '@/services/cart/refusals/CartErrorService';
import { offerOf } from '@/services/cart/contract/cartLines';
import type { CartRepository } from '@/services/cart/CartRepository';
import type { CartService } from '@/services/cart/CartService';
import { CartItemType, CartReloadReason } from '@/services/cart/contract/constants';
import type { CurrentCart } from '@/services/cart/CurrentCart';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartElement } from '@/services/cart/contract/records';
import type { CMSService } from '@/services/content/CMSService';
import { Content } from '@/services/content/identifiers';
import type { CmsPage } from '@/services/content/records';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { Payment } from '@/services/payment/identifiers';
import type { PaymentService } from '@/services/payment/PaymentService';
import { Product } from '@/services/product/identifiers';
import { isOutletOffer } from '@/services/product/offer/OfferHelpers';
import type { OmnibusService } from '@/services/product/prices/OmnibusService';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { Promotions } from '@/services/promotions/identifiers';
import type { PromotionsToChooseService } from '@/services/promotions/PromotionsToChooseService';

// prettier-ignore
const LINE_BLOCKS: OfferBlocks = [
  'PRODUCT_ID', 'PRODUCT_PARENT_ID', 'HAS_ACCESSORY', 'HAS_ACCESSORY_GROUP', 'HAS_WARRANTIES',
  'PROMOTION_PRICES_SALES_CHANNEL', 'CLUB_PRICE_PER_CHANNEL', 'FLAGS', 'OMNIBUS_PRICE_WEB', 'OMNIBUS_PRICE_APP', 'EMBLEMS',
];
const OUTLET_BLOCKS: OfferBlocks = [['RELATION', { types: ['OUTLET'], zones: ['outlet_product_list'] }]];
const RELATED_BLOCKS: OfferBlocks = ['PRICE', 'AVAILABILITY', 'PROMOTION_PRICES_SALES_CHANNEL'];

/** What the cart's lines show beyond themselves, and the reload that brings every part of the checkout up to date. */
export class CheckoutService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.CartErrorService) readonly gCartErrorService!: CartErrorService;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.CurrentCart) readonly gCurrentCart!: CurrentCart;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Content.CMSService) readonly gCMSService!: CMSService;
  @inject(Product.OmnibusService) readonly gOmnibusService!: OmnibusService;
  @inject(Product.ProductListAdditionalService) readonly gAdditionalService!: ProductListAdditionalService;
  @inject(Promotions.PromotionsToChooseService) readonly gPromotionsService!: PromotionsToChooseService;
  /**
   * The three services below come with chunks of their own: `get()` waits for the service, while
   * `current` may still be empty and is read with `?.`.
   */
  @injectLater('Delivery', Delivery.TransportService) readonly gTransportService!: Later<TransportService>;
  @injectLater('Payment', Payment.PaymentService) readonly gPaymentService!: Later<PaymentService>;
  @injectLater('ProductServices', ProductServices.ServicesService) readonly gServicesService!: Later<ServicesService>;

  @Serializable('Checkout:CheckoutService.state')
  private fState = {
    installmentInfo: null as CmsPage | null,
    leasingInfo: null as CmsPage | null,
    leasingNewInfo: null as CmsPage | null,
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get cartElements(): CartElement[] {
    return this.gCartService.items;
  }

  /**
   * Lines of other types are left out. A product that stands in two lines gives its id twice.
   */
  get cartElementsIds(): number[] {
    const products = this.cartElements.filter((line) => line.cart_item.type === CartItemType.ITEM);
    return products.map((line) => offerOf(line).product_id);
  }

  get isMarketplaceFirstStep(): boolean {
    return this.gMarketPlaceCartService.isFirstCartStep;
  }

  isCartItemOutlet(productId: number): boolean {
    return this.cartElements.map(offerOf).some((offer) => offer.product_id === productId && isOutletOffer(offer));
  }

  /**
   * Null means either that the extras aren't loaded yet or that they hold no such price; the
   * caller can't tell which.
   */
  getOmnibusPrice(productId: number): number | null {
    return this.gAdditionalService.getAdditionals(productId)?.omnibus_price_app ?? null;
  }

  /**
   * The product's line must be in the cart already, or an outlet item is taken for an ordinary
   * one. An outlet item also asks for its related outlet offers, with three nested blocks; any
   * other asks for five, the same three plus id and name.
   */
  async loadCartOffersAdditionals(productId: number, skipAnalytics = false): Promise<void> {
    const isOutlet = this.isCartItemOutlet(productId);
    const forAnalytics = skipAnalytics ? [] : ProductGQLScopeTable.GTM_OFFER_SIMPLE;
    await this.gAdditionalService.loadOfferAdditionals({
      productId,
      skipBaseGQLBlocks: true,
      extraGQLBlocks: [...forAnalytics, ...LINE_BLOCKS, ...(isOutlet ? OUTLET_BLOCKS : [])],
      extraNestedGQLBlocks: { OFFERS: isOutlet ? RELATED_BLOCKS : [...RELATED_BLOCKS, 'PRODUCT_ID', 'NAME'] },
    });
  }

  /** They leave as one request. */
  async loadAllCartOffersAdditionals(): Promise<void> {
    await Promise.all(this.cartElementsIds.map((id) => this.loadCartOffersAdditionals(id)));
  }

  /**
   * The order matters: the second step picks lines by the omnibus prices that the first one loads.
   * The other way round it would ask for prices that were about to come.
   */
  async loadAllAdditionalForCartOffer(): Promise<void> {
    await this.loadAllCartOffersAdditionals();
    await this.loadOmnibusPriceForce();
  }

  /** A line that is cheaper than its offer must name the lowest price of 30 days, also when the offer has none. */
  async loadOmnibusPriceForce(): Promise<void> {
    // With no omnibus price held, a line at 899 whose offer costs 999 is picked, and one at 999 is
    // not. A price of 0 counts as none.
    const reduced = this.cartElements.filter(
      (line) =>
        line.cart_item.price_gross !== offerOf(line).price_gross && !this.getOmnibusPrice(offerOf(line).product_id),
    );
    if (reduced.length > 0) await this.gOmnibusService.loadOmnibusPriceForce(reduced);
  }

  /** Never fails. What the reason has just set isn't read again, nor what the cart's list doesn't show. */
  async totalReloadCart(reason?: CartReloadReason): Promise<void> {
    // In the marketplace's first step neither transports nor payments are loaded. The conditions
    // below then put `false` into `Promise.all`, which passes it through as a finished entry.
    const isInSteps = !this.isMarketplaceFirstStep;
    await this.reload(async () => {
      await Promise.all([
        isInSteps && reason !== CartReloadReason.SET_TRANSPORT && this.reloadTransports(),
        isInSteps && reason !== CartReloadReason.SET_PAYMENT && this.reloadPayments(),
        this.reloadServices(),
        this.reloadStep(reason),
      ]);
      // Has to wait for the loads above: it reads the summary they refresh and passes it to
      // services they may have just brought in.
      this.takeOverChoices();
      this.gPromotionsService.addFreeShipping();
    }).catch((error: unknown) => this.handleError(error));
  }

  /** Reads the retailer's cart alone, with its alerts and services. Never fails. */
  async imcomplateReloadCart(): Promise<void> {
    await this.reload(async () => {
      const [summary] = await Promise.all([
        this.gCartRepository.getSummary(this.gCartService.currentLocation),
        this.gCartService.loadAlerts(),
        this.reloadServices(),
      ]);
      // Reached only when the alerts and services have loaded too; if one of the three fails, the
      // summary that was read is dropped.
      this.gCurrentCart.takeOwnCart(summary);
    }).catch((error: unknown) => this.gCartErrorService.route(error));
  }

  /**
   * The zones are listed in the order of the names they are unpacked into. The state is set once,
   * with all three, so a single failed zone leaves it as it was, and the failure is only logged.
   */
  async loadViewData(): Promise<void> {
    try {
      const [installmentInfo, leasingInfo, leasingNewInfo] = await Promise.all(
        ['installmentInfo', 'leasing_info', 'leasing_note'].map((zone) =>
          this.gCMSService.getCmsContent({ place: 'cart', zone, scope: 'CMS_SIMPLE' }),
        ),
      );
      this.fState = { installmentInfo, leasingInfo, leasingNewInfo };
    } catch (error) {
      this.gLogger.debug('CheckoutService:loadViewData', 'Cannot load cms data', error);
    }
  }

  handleError(error: unknown): Promise<void> {
    return this.gMarketPlaceCartService.handleError(error);
  }

  /**
   * After a failure `isSummaryOutdated` stays true, since it is cleared only behind a finished
   * load. The error is logged and thrown on, because each caller handles it differently.
   */
  private async reload(load: () => Promise<void>): Promise<void> {
    this.gCartService.patchState({ isSummaryOutdated: true, isError: false });
    try {
      await this.gCartService.whileBusy(async () => {
        await load();
        this.gCartService.patchState({ isSummaryOutdated: false });
      });
    } catch (error) {
      this.gLogger.warn('Cart:CartService.reloadCart()', 'Cannot reload cart', error);
      throw error;
    }
  }

  /**
   * The refresh comes first because the first line is read from the refreshed cart. Extras are
   * loaded here only on entering the cart and only for that line; an empty cart has none, so
   * nothing is asked.
   */
  private async reloadStep(reason?: CartReloadReason): Promise<void> {
    await this.gCurrentCart.refresh({ withAlerts: reason !== CartReloadReason.OVERWRITE_PROMOTIONS, reason });
    const firstProduct = reason === CartReloadReason.CART_ENTER && this.cartElements[0]?.cart_item.product_id;
    if (firstProduct) await this.loadCartOffersAdditionals(firstProduct);
  }

  private async reloadTransports(): Promise<void> {
    await (await this.gTransportService.get()).loadTransportGroups();
  }

  private async reloadPayments(): Promise<void> {
    await (await this.gPaymentService.get()).loadPaymentGroups();
  }

  private async reloadServices(): Promise<void> {
    await (await this.gServicesService.get()).loadCartServices();
  }

  /**
   * Without a summary every choice is undefined, so the payment group is cleared and the bank and
   * transport group become null. A service that hasn't been loaded is passed over, not fetched.
   */
  private takeOverChoices(): void {
    const { paymentGroup, payment, transportGroup } = this.gCartService.state.summary?._embedded ?? {};
    const payments = this.gPaymentService.current;
    // Without the clearing branch, a group chosen earlier would stay preselected after the cart
    // has dropped it.
    if (paymentGroup) payments?.preselectPaymentGroup(paymentGroup);
    else payments?.clearPreselectedPaymentGroup();
    payments?.setSavedBank(payment?._embedded?.bank ?? null);
    this.gTransportService.current?.setSelectedTransportGroupIdInState(transportGroup ?? null);
  }
}
