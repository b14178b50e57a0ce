import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartRepository } from '@/services/cart/MarketPlaceCartRepository';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartIndex, CartSummaryData } from '@/services/cart/contract/records';
import { dpdPointOf, sellerDpdPoint, sellerInpostPoint, sellerPickupPoint } from '@/services/points/pointShapes';
import type { DeliveryPickupPoint, DpdPoint, InpostPoint, PointOfSale } from '@/services/points/contract/records';
import type { DeliveryCalendarService } from './calendar/DeliveryCalendarService';
import { Delivery } from './identifiers';
import { OnCheckoutEnd } from './contract/OnCheckoutEnd';
import type {
  ActivePickupContext,
  RememberedPickupPoint,
  RememberedPointsFilter,
  SellerCartTransports,
  SellerTransportPoint,
  ServicesCompatibilityConflict,
  TransportGroup,
  TransportMethod,
} from './contract/records';
import { pointKindOf, takesDay, TransportTypeCode } from './contract/transportCodes';

type Code = string | null | undefined;
type SomeCart = CartIndex | null | undefined;

/** The point that a cart has, in the record of each kind. */
export interface SavedPoints {
  store: PointOfSale | null;
  inpost: InpostPoint | null;
  dpd: DpdPoint | null;
  pickupPoint: DeliveryPickupPoint | null;
}

const defaults = () => ({
  /** A tile's choice is being processed. */
  isLoading: false,
  /** The tile that its cart doesn't have yet. */
  saving: null as { id: number; cartIndex: CartIndex | null } | null,
  isBusy: false,
  /** The last load of the sellers' transports failed. */
  isError: false,
  /** The last validation found the step incomplete. */
  isTransportInvalid: false,
  compatibilityError: null as ServicesCompatibilityConflict | null,
  transports: [] as SellerCartTransports[],
  /** The own cart's group that the customer is acting on, which the cart may not have yet. */
  contextTransportGroup: null as TransportGroup | null,
  previousTransportGroup: null as TransportGroup | null,
  /** By `TransportTypeCode`. */
  rememberedPickupPoints: { paczkomat: [], dpd_pudo: [], pos: [] } as Record<string, RememberedPickupPoint[]>,
  activePickupContext: { cartIndex: null, transportCode: null, transportId: null } as ActivePickupContext,
  showPickupPointSelectionDrawer: { show: false, cartIndex: null as CartIndex | null },
});

/** What each cart of the order has for its delivery and what it still lacks; the sellers' transports. */
export abstract class MarketplaceTransportServiceBase {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Cart.MarketPlaceCartRepository) readonly gMarketPlaceCartRepository!: MarketPlaceCartRepository;
  @inject(Delivery.DeliveryCalendarService) readonly gDeliveryCalendarService!: DeliveryCalendarService;

  @Reactive() state = defaults();

  /** Of tiles that were tapped. */
  protected readonly fChoices = new Latest();
  private readonly fTransportLoads = new Latest();
  private readonly fCheckouts = new Latest();

  get legacyCart(): CartSummaryData | null {
    return this.gMarketPlaceCartService.state.legacy_cart;
  }

  get transportLegacy(): TransportMethod | null {
    return this.legacyCart?._embedded?.transport ?? null;
  }

  get transportCode(): string | null {
    return this.transportLegacy?.code ?? null;
  }

  get currentTransportCode(): string {
    return this.transportCode ?? '';
  }

  get legacyCartTransportTypeCode(): string {
    return this.transportLegacy?.type.code ?? '';
  }

  get isCourierTransport(): boolean {
    return this.legacyCartTransportTypeCode.toLowerCase() === TransportTypeCode.COURIER;
  }

  get contextTransport(): TransportMethod | null {
    return this.state.contextTransportGroup?.transport[0] ?? null;
  }

  get isPostcodeForSelectedCities(): boolean {
    const transport = this.contextTransport;
    return Boolean(transport?.postcode_required) && transport?.front_parameters?.check_post_code_address_2_0 === '1';
  }

  get isPostcodeRequired(): boolean {
    return this.legacyGroup?.transport[0]?.front_parameters?.postcode_required === 'true';
  }

  get isCalendarRequired(): boolean {
    return takesDay(this.legacyGroup?.transport[0]);
  }

  get calendarAvailability(): boolean {
    return this.gDeliveryCalendarService.state.calendarAvailability;
  }

  /** Where the own cart's parcel goes, as far as the cart knows. */
  get postcodeLegacy(): string | null {
    const { transportAddress, accountAddress } = this.legacyCart?._embedded ?? {};
    if (this.isCourierTransport && transportAddress?.postcode) return transportAddress.postcode;
    return (this.gMarketPlaceCartService.isCountryPl && accountAddress?.postcode) || null;
  }

  get rememberedPickupPoints(): Record<string, RememberedPickupPoint[]> {
    return this.state.rememberedPickupPoints;
  }

  get activePickupContext(): ActivePickupContext {
    return this.state.activePickupContext;
  }

  get isPointNotSelected(): boolean {
    return this.isLegacyPointNotSelected() || this.isMarketplacePointNotSelected();
  }

  /** The own cart's transport takes a day, and there is one to choose. */
  get isCalendarOffered(): boolean {
    return (
      this.isCalendarRequired && this.calendarAvailability && this.gDeliveryCalendarService.hasAvailableCalendarDays
    );
  }

  /** Whether the chosen transport gets a day is just being found out. */
  get isCalendarAwaited(): boolean {
    const { isOpening } = this.gDeliveryCalendarService.state;
    return this.isCalendarRequired && (this.state.isLoading || (this.calendarAvailability && isOpening));
  }

  /** Nobody can tell which days there are. No order has to wait for that, so it may go without one. */
  get isCalendarUnreachable(): boolean {
    const { state, hasAvailableCalendarDays } = this.gDeliveryCalendarService;
    return this.isCalendarRequired && this.calendarAvailability && state.haveDaysFailed && !hasAvailableCalendarDays;
  }

  get isShipmentDateMissing(): boolean {
    return this.isCalendarOffered && !this.legacyCart?._embedded?.shipmentDate;
  }

  isLegacyPointNotSelected(): boolean {
    return this.isPointMissing(null);
  }

  isMarketplacePointNotSelected(): boolean {
    return this.gMarketPlaceCartService.carts.some((cart) => this.isPointMissing(cart.cart_index));
  }

  /** The transport of a seller's cart, or without an index the own cart's, needs a point and has none. */
  isPointMissing(cartIndex: SomeCart): boolean {
    if (cartIndex) {
      const type = this.getCartTransportCode(cartIndex);
      const needsPoint = this.requiresPickupPoint(type) || this.checkIfTransportIsInpost(type?.toLowerCase());
      return needsPoint && !this.getSelectedPointFromCart(cartIndex);
    }
    const kind = pointKindOf(this.transportCode);
    return kind !== null && !this.getSavedPoints(null)[kind];
  }

  /** Only the cart says where a parcel goes, and never one cart for another. */
  getSavedPoints(cartIndex: SomeCart): SavedPoints {
    if (cartIndex) {
      return {
        store: null,
        inpost: this.getSelectedInpostPointFromCart(cartIndex),
        dpd: this.getSelectedDpdPointFromCart(cartIndex),
        pickupPoint: this.getSelectedPickupPointFromCart(cartIndex),
      };
    }
    const { deliveryPos = null, deliveryInpost = null, deliveryPickupPoint = null } = this.legacyCart?._embedded ?? {};
    const dpd = deliveryPickupPoint && dpdPointOf(deliveryPickupPoint);
    return { store: deliveryPos, inpost: deliveryInpost, dpd, pickupPoint: deliveryPickupPoint };
  }

  getCartTransportCode(cartIndex: SomeCart): string | null {
    return this.sellerTransportOf(cartIndex)?.type ?? null;
  }

  getSelectedPointFromCart(cartIndex: SomeCart): SellerTransportPoint | null {
    return this.sellerTransportOf(cartIndex)?.point ?? null;
  }

  getSelectedInpostPointFromCart(cartIndex: SomeCart): InpostPoint | null {
    const point = this.getSelectedPointFromCart(cartIndex);
    return point && sellerInpostPoint(point);
  }

  getSelectedDpdPointFromCart(cartIndex: SomeCart): DpdPoint | null {
    const point = this.getSelectedPointFromCart(cartIndex);
    return point && sellerDpdPoint(point);
  }

  getSelectedPickupPointFromCart(cartIndex: SomeCart): DeliveryPickupPoint | null {
    const point = this.getSelectedPointFromCart(cartIndex);
    return point && sellerPickupPoint(point);
  }

  checkIfTransportIsPos(code: Code): boolean {
    return pointKindOf(code) === 'store';
  }

  checkIfTransportIsInpost(code: Code): boolean {
    return pointKindOf(code) === 'inpost';
  }

  checkIfTransportIsDpd(code: Code): boolean {
    return pointKindOf(code) === 'dpd';
  }

  checkIfTransportIsPickupPoint(code: Code): boolean {
    return pointKindOf(code) === 'pickupPoint';
  }

  requiresPickupPoint(code: Code): boolean {
    return pointKindOf(code) !== null;
  }

  /** A point of a carrier, not of the retailer. */
  isDeliveryPickupPointNeeded(code: Code): boolean {
    return this.requiresPickupPoint(code) && !this.checkIfTransportIsPos(code);
  }

  /** Never fails: the transports stay as they were, and `state.isError` tells. */
  loadTransports(): Promise<void> {
    return this.fTransportLoads.untilNewest(async (isLatest) => {
      try {
        const transports = await this.gMarketPlaceCartRepository.getTransports();
        if (isLatest()) Object.assign(this.state, { transports, isError: false });
      } catch (error) {
        this.gLogger.warn('MarketplaceTransportService.loadTransports', 'Cannot load transports', error);
        if (isLatest()) this.state.isError = true;
      }
    });
  }

  /**
   * Writes to a cart. A write whose answer is lost may have worked, so the cart is read again after a failure,
   * which reaches the caller only when the cart lacks what was to be saved.
   */
  async save(write: () => Promise<unknown>, isSaved: () => boolean): Promise<void> {
    try {
      await write();
    } catch (error) {
      await this.gMarketPlaceCartService.refresh({ withAlerts: false });
      if (!isSaved()) throw error;
    }
  }

  /** Saves a seller's transport with its point. A refusal reaches the caller. */
  async setTransport(
    transportId: number,
    cartIndex: CartIndex,
    pointId: string | null = null,
    skipReload = false,
  ): Promise<void> {
    this.setIsBusy(true);
    try {
      await this.save(
        () => this.gMarketPlaceCartRepository.setTransport(transportId, cartIndex, pointId || null),
        () => {
          const saved = this.sellerTransportOf(cartIndex);
          return saved?.id === transportId && (saved.point?.id ?? null) === (pointId || null);
        },
      );
      if (!skipReload) await this.gMarketPlaceCartService.refresh();
    } catch (error) {
      this.gLogger.warn('MarketplaceTransportService.setTransport', 'Cannot set transport', error);
      throw error;
    } finally {
      this.setIsBusy(false);
    }
  }

  /** Saves a point with the transport that the seller's cart has, and fails when it has none. */
  async setSellerPoint(cartIndex: CartIndex, pointId: string): Promise<void> {
    const transport = this.sellerTransportOf(cartIndex);
    if (!transport) throw new Error(`Cart ${cartIndex} has no transport to save a point with`);
    await this.setTransport(transport.id, cartIndex, pointId);
  }

  async loadRememberedPickupPoints({ type, useVersionV2 }: RememberedPointsFilter): Promise<void> {
    if (!type) return;
    const isSameCheckout = this.fCheckouts.current();
    try {
      const { points } = await this.gMarketPlaceCartRepository.getRememberedPickupPoints({ type, useVersionV2 });
      if (isSameCheckout()) this.state.rememberedPickupPoints[type] = points;
    } catch (error) {
      const tag = 'MarketplaceTransportService.loadRememberedPickupPoints';
      this.gLogger.warn(tag, 'Cannot get remembered pickup points', error);
    }
  }

  setIsBusy(isBusy: boolean): void {
    this.state.isBusy = isBusy;
  }

  setTransportInvalid(isInvalid: boolean): void {
    this.state.isTransportInvalid = isInvalid;
  }

  setContextTransportGroup(group: TransportGroup | null): void {
    this.state.contextTransportGroup = group;
  }

  setPreviousTransportGroup(group: TransportGroup | null): void {
    this.state.previousTransportGroup = group;
  }

  setShowPickupPointSelectionDrawer(show: boolean, cartIndex: CartIndex | null = null): void {
    this.state.showPickupPointSelectionDrawer = { show, cartIndex };
  }

  clearCompatibilityError(): void {
    this.state.compatibilityError = null;
  }

  @OnCheckoutEnd()
  resetState(): void {
    this.fChoices.cancel();
    this.fTransportLoads.cancel();
    this.fCheckouts.cancel();
    this.state = defaults();
  }

  protected get legacyGroup(): TransportGroup | null {
    return this.legacyCart?._embedded?.transportGroup ?? null;
  }

  protected sellerTransportOf(cartIndex: SomeCart) {
    return (cartIndex && this.gMarketPlaceCartService.getCartByIndex(cartIndex)?.transport) || null;
  }
}
