import { watch } from 'vue';
import type { Events } from '@/framework/events/Events';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { until } from '@/framework/utils/time/until';
import type { CartService } from '@/services/cart/CartService';
import { OpenDeliveryCalendarEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { CartIndex } from '@/services/cart/contract/records';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import type { PosInpostService } from '@/services/points/carriers/PosInpostService';
import { Points } from '@/services/points/identifiers';
import type { MarketplacePosCommonMapModalService } from '@/services/points/modals/MarketplacePosCommonMapModalService';
import type { PosModalService } from '@/services/points/modals/PosModalService';
import { isQXBox } from '@/services/points/pointShapes';
import type { PointOfSale } from '@/services/points/contract/records';
import type { PosService } from '@/services/points/stores/PosService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { PostcodeSetEvent } from './contract/events';
import { Delivery } from './identifiers';
import { MarketplaceTransportServiceBase } from './MarketplaceTransportServiceBase';
import type { TransportRadioBlockItem } from './contract/records';
import { isOneHourPickup, PosListContext, takesDay, TransportCode } from './contract/transportCodes';
import type { TransportRepository } from './TransportRepository';
import type { TransportService } from './TransportService';

type SomeCart = CartIndex | null;

const TAG = 'MarketplaceTransportService';
/** Kilometres around the chosen store within which its QXBox is looked for. */
const AROUND_STORE = 5;

/** Leads from a tapped tile through postcode, point and day to a step that may be left. */
export class MarketplaceTransportService extends MarketplaceTransportServiceBase {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(Delivery.TransportRepository) readonly gTransportRepository!: TransportRepository;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Points.PosService) readonly gPosService!: PosService;
  @inject(Points.PosInpostService) readonly gPosInpostService!: PosInpostService;
  @inject(Points.PosModalService) readonly gPosModalService!: PosModalService;
  @inject(Points.MarketplacePosCommonMapModalService) readonly gMapModalService!: MarketplacePosCommonMapModalService;

  get isPickupPointModalVisible(): boolean {
    return this.gMapModalService.data.isVisible;
  }

  get hasServices(): boolean {
    const lines = this.gCartService.state.summary?._embedded?.items?.elements ?? [];
    return lines.some((line) => line.sub_items?.length) || Boolean(this.gCartService.servicesV2Only?.length);
  }

  @OnInit()
  watchSummary(): void {
    watch(
      () => this.gMarketPlaceCartService.state.summary,
      (summary) => summary || this.setTransportInvalid(false),
    );
  }

  /**
   * Never fails: a choice that wasn't saved is told to the customer, and nothing follows it. One that is tapped while
   * another is being saved waits for that, and the last tap counts.
   */
  async handleCompleteTransportSelection(
    option: TransportRadioBlockItem,
    cartIndex: SomeCart = null,
    isLegacy = false,
  ): Promise<void> {
    if (!option.id) return;
    const isOwnCart = isLegacy || !cartIndex;
    const isLatest = this.fChoices.begin();
    if (this.state.isLoading) {
      this.state.saving = { id: option.id, cartIndex: isOwnCart ? null : cartIndex };
      await until(() => !this.state.isLoading);
      if (!isLatest()) return;
      this.state.saving = null;
    }
    this.setTransportInvalid(false);
    this.gMarketPlaceCartService.setIsShipmentDateRequired(option.id, option.code);
    if (isOwnCart) this.setContextTransport(option.id);

    const hasPostcode = Boolean(this.gCartService.state.summary?._embedded?.accountAddress?.postcode);
    if (isOwnCart && option.isDeliverable && option.front_parameters?.postcode_required && !hasPostcode) {
      this.gMarketPlaceCartService.togglePostCodeDrawer(true);
    } else {
      await this.choose(option, isOwnCart ? null : cartIndex);
    }
  }

  /** Gives the cart a postcode that the context transport has to reach. A refusal reaches the caller. */
  async savePostcode(postcode: string): Promise<void> {
    const transportMethod = this.state.contextTransportGroup?.id;
    await this.gTransportRepository.setPostcode({
      postcode,
      transportMethod,
      hideChangeTransportAlert: false,
      useV2Version: true,
    });
    this.gEvents.publish(PostcodeSetEvent);
  }

  /** Transports and days differ from place to place. */
  async reloadForPostcode(): Promise<void> {
    await Promise.all([
      this.gMarketPlaceCartService.refresh(),
      this.loadTransports(),
      this.gTransportService.loadTransportGroups(),
    ]);
  }

  /** Goes on with the tile that had to wait for a postcode. */
  async handlePostcodeSuccess(isInFront = this.gMainTabsService.watchPage()): Promise<void> {
    const option = this.getContextTransport();
    if (option) await this.choose(option, null, isInFront);
  }

  async setSelectedTransport(option: TransportRadioBlockItem, cartIndex: SomeCart, isLegacy: boolean): Promise<void> {
    if (cartIndex && !isLegacy) return this.setTransport(Number(option.id), cartIndex);
    const group = this.gTransportService.findTransportGroupById(option.id);
    if (!group) throw new Error(`The cart is not offered transport ${option.id}`);
    const { store } = this.getSavedPoints(null);
    await this.save(
      () => this.gTransportService.setTransportGroup(group),
      () => this.legacyGroup?.id === group.id,
    );
    // A lost answer has left it as it was.
    this.gTransportService.setSelectedTransportGroupIdInState(group);
    await Promise.all([
      this.gMarketPlaceCartService.refresh(),
      takesDay(option) && this.gDeliveryCalendarService.setCalendarAvailability(true),
    ]);
    if (store && !isQXBox(store)) await this.keepStore(store);
    this.handlePosPointChange();
    await this.checkShopAvailabilityStatus();
  }

  /** Asks whoever still looks at the page for what the cart's transport lacks: its point, or else its day. */
  async pickupPointAndCalendarCheck(
    option: TransportRadioBlockItem,
    cartIndex: SomeCart = null,
    isInFront = this.gMainTabsService.watchPage(),
    isAvailabilityKnown = false,
  ): Promise<void> {
    try {
      if (!cartIndex) await this.carryOverPoint(option);
      if (!isInFront()) return;
      if (this.isPointMissing(cartIndex)) this.showPickupPointModal(option.code, cartIndex);
      else if (!cartIndex) await this.triggerCalendarIfNeeded(option, isInFront, isAvailabilityKnown);
    } catch (error) {
      this.gLogger.error(
        `${TAG}.pickupPointAndCalendarCheck`,
        'Error processing pickup point and calendar check',
        error,
      );
    }
  }

  /** Asks for the day or point of a transport that the retailer's cart got in another way than by its tile. */
  async askForWhatIsMissing(): Promise<void> {
    this.setTransportInvalid(false);
    this.setActivePickupContext(null, this.transportCode);
    const option = this.getContextTransport();
    if (option) await this.pickupPointAndCalendarCheck(option);
  }

  showPickupPointModal(transportCode?: string | null, cartIndex: SomeCart = null): void {
    const code = transportCode || this.transportCode;
    if (!code || !this.requiresPickupPoint(code)) return;
    this.setActivePickupContext(cartIndex, code);
    if (this.checkIfTransportIsPos(code)) return this.gPosModalService.show();
    this.gMapModalService.setTransportContext(code, cartIndex);
    this.gMapModalService.data.show();
  }

  setActivePickupContext(cartIndex: SomeCart, transportCode: string | null): void {
    const transport = this.sellerTransportOf(cartIndex);
    const transportId = transport && transport.type === transportCode ? transport.id : null;
    this.state.activePickupContext = { cartIndex: cartIndex || null, transportCode, transportId };
    if (!cartIndex && this.legacyGroup) this.setContextTransportGroup(this.legacyGroup);
  }

  /** What follows a saved point: the cart as it is now, the day, and for whoever has seen alerts those still due. */
  async handlePointSelected(hasAlerts = true): Promise<void> {
    const isOwnCart = !this.activePickupContext.cartIndex;
    const isInFront = this.gMainTabsService.watchPage();
    // A seller's point has reloaded the carts by itself.
    if (isOwnCart) await this.gMarketPlaceCartService.refresh({ withAlerts: false });
    void this.loadSelectedPoint();
    if (isOwnCart) await Promise.all([this.showCalendarModal(isInFront), this.checkShopAvailabilityStatus()]);
    if (hasAlerts) await this.validateTransport(false);
  }

  async showCalendarModal(isInFront = this.gMainTabsService.watchPage()): Promise<void> {
    const tag = `${TAG}.showCalendarModal`;
    const option = this.getContextTransport();
    if (!option) return this.gLogger.warn(tag, 'No contextTransport available');
    try {
      await this.triggerCalendarIfNeeded(option, isInFront);
    } catch (error) {
      this.gLogger.error(tag, 'Error showing calendar modal', error);
    }
  }

  /** True when the calendar was asked to open. */
  async triggerCalendarIfNeeded(
    option: TransportRadioBlockItem,
    isInFront = this.gMainTabsService.watchPage(),
    isAvailabilityKnown = false,
  ): Promise<boolean> {
    const isToday = option.isCourierType && option.code === TransportCode.DELIVERY_TODAY;
    if (!(await this.openCalendarDrawer(option, isAvailabilityKnown)) || isToday || !isInFront()) return false;
    this.gEvents.publish(OpenDeliveryCalendarEvent);
    return true;
  }

  /** The tile of the group that the customer is acting on. */
  getContextTransport(cartIndex: SomeCart = null): TransportRadioBlockItem | null {
    const group = this.state.contextTransportGroup;
    if (!group || !this.contextTransport) return null;
    const tile = this.gMarketPlaceCartService.getRadioBlockItemData(group);
    return { ...tile, isSelected: true, checkedItem: group.id, cartIndex };
  }

  /** A failure reaches the caller. */
  async loadCalendarDaysIfNeeded(): Promise<void> {
    if (!this.isCalendarRequired || !this.calendarAvailability) return;
    try {
      const hasPayment = Boolean(this.legacyCart?._embedded?.payment);
      await this.gDeliveryCalendarService.loadDeliveryCalendarDaysByPayment(hasPayment);
      this.initialActiveCalendarDay();
    } catch (error) {
      this.gLogger.error(`${TAG}:loadCalendarDaysIfNeeded`, 'Failed to load delivery calendar days:', error);
      throw error;
    }
  }

  /** Preselects the cart's day, or the one saved last while the calendar still offers it. */
  initialActiveCalendarDay(): void {
    const calendar = this.gDeliveryCalendarService;
    const days = calendar.state.deliveryCalendarDays?.filter((day) => !day.disabled) ?? [];
    const day = days.find(({ active }) => active) ?? days.find(({ id }) => id === calendar.currentActiveDay?.id);
    calendar.setSelectedDay(day ?? null, Boolean(day && calendar.state.selectedTimeRange));
  }

  /**
   * Brings the store service in line with the own cart's store at once, and loads its neighbours. It ends when those
   * around it are known, of which the store's tile may offer one.
   */
  async loadSelectedPoint(): Promise<void> {
    this.handlePosPointChange();
    const store = this.gPosService.selectedPoint;
    // An open modal lists the stores around the place that its customer looks at.
    if (!store || this.gPosModalService.isVisible) return;
    void this.gPosService.loadPoints(PosListContext.CART);
    await this.gPosService.findInLocation(store.postcode, AROUND_STORE, false, true);
  }

  handlePosPointChange(): void {
    this.gPosService.setPointToState(this.legacyCart?._embedded?.deliveryPos ?? null);
  }

  /** Finds out whether the store of a one-hour pickup still hands out today. */
  async checkShopAvailabilityStatus(): Promise<void> {
    if (isOneHourPickup(this.transportCode)) await this.gPosService.checkIfShopIsClosed();
  }

  async validateTransport(withServices = true): Promise<void> {
    const lacksTransport =
      (this.legacyCart !== null && !this.legacyGroup) ||
      this.gMarketPlaceCartService.carts.some((cart) => !cart.transport);
    this.setTransportInvalid(lacksTransport || this.isPointNotSelected || this.isShipmentDateMissing);

    const groupId = this.legacyGroup?.id ?? this.gTransportService.transportGroupIdFromCart;
    if (this.state.isTransportInvalid || !withServices || !this.hasServices || !groupId) return;
    const conflict = await this.gCartService.checkServicesCompatibility(groupId);
    if (conflict) Object.assign(this.state, { isTransportInvalid: true, compatibilityError: conflict });
  }

  private async choose(
    option: TransportRadioBlockItem,
    cartIndex: SomeCart,
    isInFront = this.gMainTabsService.watchPage(),
  ): Promise<void> {
    const isLatest = this.fChoices.begin();
    Object.assign(this.state, { isLoading: true, saving: { id: option.id, cartIndex: cartIndex || null } });
    try {
      await this.setSelectedTransport(option, cartIndex, !cartIndex);
      if (!isLatest()) return;
      this.state.saving = null;
      this.setActivePickupContext(cartIndex, option.code);
      void this.loadSelectedPoint();
      const isAwaited = () => isLatest() && isInFront();
      await this.pickupPointAndCalendarCheck(option, cartIndex, isAwaited, takesDay(option));
    } catch (error) {
      this.gLogger.error(`${TAG}.handleCompleteTransportSelection`, 'Error processing transport selection', error);
      if (!isLatest()) return;
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Marketplace.Transport.saveError') });
    } finally {
      this.state.isLoading = false;
      if (isLatest()) this.state.saving = null;
    }
  }

  private setContextTransport(transportId: number): void {
    const group = this.gTransportService.getTransportGroupById(transportId);
    if (group) this.setContextTransportGroup(group);
    else this.gLogger.warn(`${TAG}.setContextTransport`, 'Transport group not found', { transportId });
  }

  /** The pickup within an hour is offered for the store that was chosen, so it goes along where it can. */
  private async keepStore(store: PointOfSale): Promise<void> {
    const isForStores = this.checkIfTransportIsPos(this.transportCode) && this.transportCode !== TransportCode.QX_BOX;
    if (!isForStores || !this.isLegacyPointNotSelected()) return;
    try {
      await this.gPosService.setPoint(store);
    } catch (error) {
      // The customer is asked for another one.
      this.gLogger.warn(`${TAG}.setSelectedTransport`, 'Cannot keep the store', error);
    }
    await this.gMarketPlaceCartService.refresh({ withAlerts: false });
  }

  /** The locker of before comes back with its transport; a QXBox doesn't stay on one that has none. */
  private async carryOverPoint({ code, front_parameters }: TransportRadioBlockItem): Promise<void> {
    const hasQXBoxes = Boolean(front_parameters?.show_qx_box);
    if (this.checkIfTransportIsPos(code) && !hasQXBoxes && this.gPosService.selectedPoint?.qx_box_data) {
      this.gPosService.clearSelectedPoint();
    }

    const locker = this.gPosInpostService.selectedPoint;
    if (!locker || !this.checkIfTransportIsInpost(code) || !this.isLegacyPointNotSelected()) return;
    try {
      await this.gPosInpostService.setPoint(locker);
    } catch (error) {
      // The customer is asked for another one, unless the cart has it all the same.
      this.gLogger.warn(`${TAG}.pickupPointAndCalendarCheck`, 'Cannot save the last locker again', error);
      this.gPosInpostService.clearSelectedPoint();
    }
    await this.gMarketPlaceCartService.refresh({ withAlerts: false });
  }

  private async openCalendarDrawer(option: TransportRadioBlockItem, isAvailabilityKnown: boolean): Promise<boolean> {
    if (!this.isCalendarRequired) return false;
    if (!isAvailabilityKnown) await this.gDeliveryCalendarService.setCalendarAvailability(true);
    return this.calendarAvailability && !option.cartIndex;
  }
}
