/*
 * Holds the transport groups on offer and the one the customer chose, and answers questions about
 * them for the checkout. Loads pass from the repository through a filter and a sort into `state`,
 * and the getters work the rest out from there and from the cart's summary. A choice goes to the
 * platform first, then into `state`, and then out as an event. The id chosen in this run and the
 * id in the cart are separate, and several getters differ only in which they use. Late loads are
 * kept out by the two `Latest` fields.
 */
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { TransportGroupChangedEvent } from './contract/events';
import { Delivery } from './identifiers';
import { OnCheckoutEnd } from './contract/OnCheckoutEnd';
import type { RememberedPickupPoint, RememberedPointsFilter, TransportGroup } from './contract/records';
import { pointKindOf, TransportCode, TransportDisplayName, TransportTypeCode } from './contract/transportCodes';
import type { TransportRepository } from './TransportRepository';

const STORE_TYPES: readonly string[] = [
  TransportTypeCode.POS,
  TransportDisplayName.PICK_UP_IN_STORE,
  TransportDisplayName.PICK_UP_IN_STORE_1H,
  TransportDisplayName.PICK_UP_IN_STORE_ONLINE,
  TransportDisplayName.PERSONAL_PICK_UP,
];

/**
 * A function, so that a reset gets new arrays and shares none with the state before.
 */
const defaults = () => ({
  isBusy: false,
  isTransportGroupsLoading: false,
  /** The last load of the groups failed. */
  isError: false,
  transportGroups: [] as TransportGroup[],
  /** Chosen in this run of the application; the cart may have one from before. */
  selectedTransportGroupId: null as number | null,
  rememberedPickupPoints: [] as RememberedPickupPoint[],
});

/** The transport groups that the retailer's own cart can be delivered by, and the one that it has. */
export class TransportService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Delivery.TransportRepository) readonly gTransportRepository!: TransportRepository;

  @Reactive() state = defaults();

  /**
   * One for each kind of load, so that starting or cancelling one kind doesn't discard the answer
   * of the other.
   */
  private readonly fGroupLoads = new Latest();
  private readonly fRememberedLoads = new Latest();

  get transportGroups(): TransportGroup[] {
    return this.state.transportGroups;
  }

  /**
   * Null as well while the cart has no summary yet.
   */
  get transportGroupIdFromCart(): number | null {
    return this.gCartService.state.summary?._embedded?.transportGroup?.id ?? null;
  }

  get transportIdFormCart(): number | null {
    return this.gCartService.state.summary?._embedded?.transport?.id ?? null;
  }

  /** The group that was chosen in this run. */
  get selectedTransportGroupData(): TransportGroup | null {
    // Looked up in the loaded groups, so it is null too when the chosen id isn't among them.
    return this.getTransportGroupById(this.state.selectedTransportGroupId);
  }

  /** The group that was chosen in this run, or else the cart's. */
  get selectedTransportGroup(): TransportGroup | null {
    // The cart's id is used only when nothing was chosen. With 5 chosen and no group 5 loaded the
    // result is null, even if the cart's group is there.
    return this.getTransportGroupById(this.state.selectedTransportGroupId ?? this.transportGroupIdFromCart);
  }

  /** A `TransportTypeCode`. */
  get selectedMethodCode(): string | null {
    // The first method stands for its whole group, here and in the other getters that read
    // `transport[0]`.
    return this.selectedTransportGroup?.transport[0]?.type.code ?? null;
  }

  get isSelectedInpost(): boolean {
    return this.selectedMethodCode === TransportTypeCode.PARCEL_LOCKER;
  }

  get isSelectedDPDPudo(): boolean {
    return this.selectedMethodCode === TransportTypeCode.DPD_PUDO;
  }

  get isSelectedZabka(): boolean {
    return this.selectedMethodCode === TransportTypeCode.ZABKA;
  }

  get isDeliveryPickupPoint(): boolean {
    return pointKindOf(this.selectedMethodCode) === 'pickupPoint';
  }

  get isSelectedPos(): boolean {
    return STORE_TYPES.includes(this.selectedMethodCode ?? '');
  }

  get isZabkaPossible(): boolean {
    // Looks through what is offered, whatever is selected, and compares the method's own `code`,
    // not its `type.code`.
    return this.transportGroups.some(({ transport }) => transport[0]?.code === TransportCode.ZABKA);
  }

  get isQXBoxesTransport(): boolean {
    // Goes through a number because the text '0' would count as true by itself: '1' gives true,
    // while '0' and a missing parameter give false. Only a group chosen in this run counts, not
    // the cart's.
    return Boolean(Number(this.selectedTransportGroupData?.transport[0]?.front_parameters?.show_qx_box));
  }

  get isOnlyOneTransport(): boolean {
    return this.transportGroups.length === 1;
  }

  get firstTransportOption(): TransportGroup | undefined {
    return this.transportGroups[0];
  }

  get defaultTransportGroup(): TransportGroup | null {
    // A cart group that isn't among the loaded ones gives way to the group marked as default.
    return this.getTransportGroupById(this.transportGroupIdFromCart) ?? this.markedDefault ?? null;
  }

  get isSelectedTransportInTransportGroups(): boolean {
    return this.selectedTransportGroupData !== null;
  }

  get includeCheckingTransportGroupFromCart(): boolean {
    // False for a cart with nothing but digital items, even when it has a group.
    return !this.gCartService.hasOnlyDigitalItemsInCart && this.transportGroupIdFromCart !== null;
  }

  /** Never fails: the groups stay as they were, and `state.isError` tells. */
  loadTransportGroups(): Promise<void> {
    // Loads may overlap. Each one checks `isLatest` before it writes its result, so a slow older
    // answer can't replace a newer one.
    return this.fGroupLoads.untilNewest(async (isLatest) => {
      this.state.isTransportGroupsLoading = true;
      try {
        const groups = this.onlyWhole(await this.gTransportRepository.getTransportGroups());
        // Sorts in place, which leaves the repository's answer alone because `onlyWhole` returns a
        // new array. Orders 30, 10, 20 become 10, 20, 30, and `firstTransportOption` is then the
        // group with 10.
        groups.sort((a, b) => a.sort_order - b.sort_order);
        if (isLatest()) Object.assign(this.state, { transportGroups: groups, isError: false });
      } catch (error) {
        this.gLogger.warn('TransportService.loadData', 'Cannot load transport', error);
        if (isLatest()) this.state.isError = true;
      } finally {
        // An older load that ends first leaves the flag on, as the newer one is still running.
        if (isLatest()) this.state.isTransportGroupsLoading = false;
      }
    });
  }

  @OnEvent(ResumeApplicationEvent)
  async onResumeApplicationEvent(): Promise<void> {
    // A load that is under way is enough; a second one would only replace it.
    if (!this.state.isTransportGroupsLoading) await this.loadTransportGroups();
  }

  /** A refusal reaches the caller, and the selection stays. */
  async setTransportGroup(group: TransportGroup): Promise<void> {
    try {
      await this.gTransportRepository.setSelectedTransportGroup(group);
    } catch (error) {
      this.gLogger.warn('TransportService.setTransportGroup', 'Set transport', error);
      throw error;
    }
    // Set only once the platform has accepted the group, and before the event, so that whoever
    // handles the event reads the new id.
    this.state.selectedTransportGroupId = group.id;
    this.gEvents.publish(TransportGroupChangedEvent);
  }

  /** Gives the cart a group when it has none that holds. */
  async checkTransportPreSelection(): Promise<void> {
    if (this.isSelectedTransportInTransportGroups || this.includeCheckingTransportGroupFromCart) return;
    // With groups 3, 5 and 8, of which 5 is marked, a cart without a group gets 5; without a mark
    // it gets 3, the first by sort order. A single group is taken without looking for a default,
    // and with no groups nothing is sent.
    const group = (this.isOnlyOneTransport ? null : this.defaultTransportGroup) ?? this.firstTransportOption;
    if (group) await this.setTransportGroup(group);
  }

  async resetTransportToDefault(): Promise<void> {
    // A marked group is saved on the platform and announced. Without one the choice is only
    // forgotten here, with no request and no event.
    if (this.markedDefault) await this.setTransportGroup(this.markedDefault);
    else this.clearSelectedTransportGroup();
  }

  async loadRememberedPickupPoints(filter: RememberedPointsFilter): Promise<void> {
    // Must come before the request, since a later call or a cancel then makes `isLatest` false for
    // this one. After a failure the points stay as they were.
    const isLatest = this.fRememberedLoads.begin();
    try {
      const { points } = await this.gTransportRepository.getRememberedPickupPoints(filter);
      if (isLatest()) this.state.rememberedPickupPoints = points;
    } catch (error) {
      this.gLogger.warn('TransportService.getRememberedPickupPoints', 'Cannot get remembered pickup points', error);
    }
  }

  clearRememberedPoints(): void {
    // Cancelled first, or a load still under way would fill the list again.
    this.fRememberedLoads.cancel();
    this.state.rememberedPickupPoints = [];
  }

  clearSelectedTransportGroup(): void {
    this.setSelectedTransportGroupIdInState(null);
  }

  /**
   * Changes the local choice only. Nothing is sent and no event goes out, unlike with
   * `setTransportGroup`.
   */
  setSelectedTransportGroupIdInState(group: TransportGroup | null): void {
    this.state.selectedTransportGroupId = group?.id ?? null;
  }

  getTransportGroupById(id: number | null | undefined): TransportGroup | null {
    return this.transportGroups.find((group) => group.id === id) ?? null;
  }

  /** Also takes the id of a group's method, which counts only where no group has that id. */
  findTransportGroupById(id: number): TransportGroup | null {
    // With group 1 holding methods 7 and 8, and a group 7 beside it, the id 8 finds group 1 but 7
    // finds group 7.
    const byMethod = ({ transport }: TransportGroup) => transport.some((method) => method.id === id);
    return this.getTransportGroupById(id) ?? this.transportGroups.find(byMethod) ?? null;
  }

  /** Whether a courier brings the group's parcels. */
  checkTransportAvailable({ transport }: TransportGroup): boolean {
    return transport[0]?.code === TransportCode.COURIER || transport[0]?.code === TransportCode.COURIER_TOMORROW;
  }

  /**
   * `TransportConflictService` keeps this on for the whole change of a group, the refresh of the
   * cart included.
   */
  setBusy(isBusy: boolean): void {
    this.state.isBusy = isBusy;
  }

  /**
   * The loads are cancelled before the state is replaced, because they write to whatever
   * `this.state` is when they end.
   */
  @OnCheckoutEnd()
  resetState(): void {
    this.fGroupLoads.cancel();
    this.fRememberedLoads.cancel();
    this.state = defaults();
  }

  /** A way of delivery that lacks its kind can't be offered, and takes none of the others with it. */
  private onlyWhole(groups: TransportGroup[]): TransportGroup[] {
    // A missing group, a missing list of methods and a method without `type` all fail this test.
    // An empty list passes it, so readers of `transport[0]` must allow for undefined.
    const isWhole = (group: TransportGroup) => group?.transport?.every((method) => method?.type);
    const others = groups.filter((group) => !isWhole(group));
    if (others.length > 0) this.gLogger.warn('TransportService.loadData', 'Ways of delivery without a kind', others);
    return groups.filter(isWhole);
  }

  private get markedDefault(): TransportGroup | undefined {
    return this.transportGroups.find((group) => group.default_group);
  }
}
