/*
 * Finds one order by number and address, by document and phone, or by a link's hash, and holds it
 * with all that the screen shows of it in one state object. Searches by number or link go on to
 * load what can be changed: services to add, a new delivery date, cancelling. The service lists
 * are filtered by the items of the held order, so the order has to be there first. Changes that
 * need a PIN report through flags in the state and through an error or an `Outcome` to the caller.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { ApiError } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { isNotDone, Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { UAInteractionEvent } from '@/services/analytics/events';
import { LoginSuccessfulEvent } from '@/services/customer/events';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { DeliveryCalendarRepository } from '@/services/delivery/calendar/DeliveryCalendarRepository';
import { Delivery } from '@/services/delivery/identifiers';
import type { DeliveryCalendarDay } from '@/services/delivery/contract/records';
import { SafeAccessRequestEvent } from '../events';
import { CustomerOrders } from '../identifiers';
import {
  type ChosenService,
  type ChosenServiceV2,
  SafeAccessContextType,
  type TrackedItem,
  type TrackedOrder,
  type TrackedService,
  type TrackedServiceV2,
} from './records';
import type { TrackingOrdersRepository } from './TrackingOrdersRepository';

/**
 * Built anew at each call, so that nested objects such as `model` and `cancelingForm` are never
 * shared between a used state and a fresh one.
 */
const atRest = () => ({
  order: null as TrackedOrder | null,
  /** The order is being looked for. */
  isLoading: false,
  /** It couldn't be had; then there is no order either. */
  isError: false,
  /** Because there is none of that number and address. */
  orderNotFound: false,
  /** What is typed, or what a link has told. */
  model: { orderNumber: '', email: '', phoneNumber: '', phonePrefix: '+48' },
  trackedOrderEmail: '',
  cancelAllowed: false,
  change_allowed: false,
  free_change_allowed: false,
  services: null as TrackedService[] | null,
  servicesV2: null as TrackedServiceV2[] | null,
  selectedServicesIds: [] as ChosenService[],
  selectedServicesV2Ids: [] as ChosenServiceV2[],
  /** Whether the PIN was sent, and whether it was right. */
  phoneSuccess: false,
  phoneError: false,
  pinError: false,
  cancelingForm: { phoneNumber: '', verificationCode: '', captcha: '' },
  isCalendarLoading: false,
  deliveryCalendarDays: null as DeliveryCalendarDay[] | null,
  newDeliveryDate: null as DeliveryCalendarDay | null,
  deliveryChangeSuccess: false,
  deliveryChangeError: false,
});

/**
 * One order that is followed without a login, and what a PIN from the customer's phone allows to change of it.
 * Each screen has a service of its own (`trackingScope`).
 */
export class TrackingOrderService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(CustomerOrders.TrackingOrdersRepository) readonly gTrackingOrders!: TrackingOrdersRepository;
  /**
   * Fetched when the calendar is first needed, so a caller has to await `get()` before using it.
   */
  @injectLater('Delivery', Delivery.DeliveryCalendarRepository)
  readonly gDeliveryCalendarRepository!: Later<DeliveryCalendarRepository>;

  @OfCustomer() @Serializable('Service:TrackingOrdersService.state') private fState = atRest();

  /**
   * The callback looks up `this.fState` whenever it runs, because `resetState` puts another object
   * in its place. These flags are the ones of the order itself.
   */
  private readonly fOrders = new Requests(this, (flags) => Object.assign(this.fState, flags));
  /**
   * Takes the loading flag alone: a calendar that fails leaves `isError`, which speaks of the
   * order, as it was.
   */
  private readonly fDays = new Requests(this, ({ isLoading }) => (this.fState.isCalendarLoading = isLoading));
  private readonly fOthers = new Requests(this);

  /**
   * Read-only at the top level alone. Forms write into `model`, and the chosen services are pushed
   * into their lists.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  // ── Finding the order ──────────────────────────────────────────────────────────────────────────────────

  async searchForOrder(orderNumber: string, email: string): Promise<void> {
    // Has to end first: the services are filtered by the items of the order in the state, and the
    // hash comes from it.
    await this.getOrder(orderNumber, email);
    // After a failed search for another order there is none, and nothing more is asked. A held
    // order that merely failed to load again is still there, so its possibilities are refreshed.
    if (this.fState.order) await this.loadPossibilities(this.fState.order.unique_hash);
  }

  /** What stands in the form may be half of another order's number by now. */
  reloadOrder(): Promise<void> {
    const { order, trackedOrderEmail: email, model } = this.fState;
    // A search by number or by link has stored both values, and they win over the form: with "26"
    // typed since, the followed order is still the one that is loaded again. The form counts only
    // when no order or no address is held.
    return order && email
      ? this.searchForOrder(order.order_number, email)
      : this.searchForOrder(model.orderNumber, model.email);
  }

  getOrder(orderNumber: string, email: string): Promise<void> {
    // Read before `track` runs, which may empty the order.
    const { order: held, trackedOrderEmail } = this.fState;
    // Compared letter by letter, so the same address with a blank around it counts as another
    // search and empties the screen first.
    const isHeld = held?.order_number === orderNumber && trackedOrderEmail === email;
    return this.track(
      'getOrder',
      async () => {
        const order = await this.gTrackingOrders.getOrder(orderNumber, email);
        // The number is stored as it was asked for, so that the next call with the same text finds
        // the order held.
        return { order: { ...order, order_number: orderNumber }, trackedOrderEmail: email };
      },
      isHeld,
    );
  }

  getDDTOrder(documentNumber: string, phone: string): Promise<void> {
    // Loads the order alone. The document number takes the place of the order number in what is
    // held.
    return this.track('getOrder', async () => {
      const order = await this.gTrackingOrders.getDDTOrder(documentNumber, phone);
      return { order: { ...order, order_number: documentNumber } };
    });
  }

  /** From a link. One that has run out leaves an empty form, and says so. */
  async getOrderCredentialsByHash(uniqueHash: string): Promise<void> {
    // Credentials and order are fetched in one step, so that order, address and form change
    // together or not at all.
    await this.track('getOrder', async () => {
      const { order, email } = await this.orderOfLink(uniqueHash);
      // Starts from an empty form: a phone number typed before is dropped and the prefix is back
      // at its default.
      const model = { ...atRest().model, orderNumber: order.order_number, email };
      return { order, trackedOrderEmail: email, model };
    });
    // The order before was emptied at the start, so a failed link stops here.
    if (this.fState.order) await this.loadPossibilities(uniqueHash);
  }

  /**
   * Clears the typed values and the error flags, but keeps the phone prefix and an order that is
   * held.
   */
  resetForm(): void {
    Object.assign(this.fState.model, { email: '', orderNumber: '', phoneNumber: '' });
    Object.assign(this.fState, { isError: false, orderNotFound: false });
  }

  @OnEvent(LoginSuccessfulEvent)
  resetState(): void {
    // Cancelled before the state is replaced. The callbacks write to whatever `fState` is at that
    // time, so a late answer would put the former order into the fresh state.
    for (const requests of [this.fOrders, this.fDays, this.fOthers]) requests.cancel();
    this.fState = atRest();
  }

  // ── Services that can still be added ───────────────────────────────────────────────────────────────────

  get uniqSelectedServicesIds(): ChosenService[] {
    // The key holds both ids, so one offer chosen for two items stays twice. The blank keeps 1
    // with 12 apart from 11 with 2.
    return withoutRepeats(this.fState.selectedServicesIds, (chosen) => `${chosen.offer_id} ${chosen.parent_item_id}`);
  }

  get uniqSelectedServicesV2Ids(): ChosenServiceV2[] {
    return withoutRepeats(this.fState.selectedServicesV2Ids, (chosen) => `${chosen.service_id} ${chosen.parent_hash}`);
  }

  /**
   * An item with an empty list of parts is left out, and without an order the result is an empty
   * list.
   */
  get ordersWithSubItems(): TrackedItem[] {
    return this.fState.order?.order_items?.filter(({ sub_items }) => sub_items?.length) ?? [];
  }

  /**
   * Both generations are loaded side by side, each into its own field. Without a hash nothing is
   * asked.
   */
  async getAllOrderServices(uniqueHash = this.fState.order?.unique_hash): Promise<void> {
    if (uniqueHash) await Promise.all([this.getOrderServices(uniqueHash), this.getOrderServicesV2(uniqueHash)]);
  }

  getOrderServices(uniqueHash: string): Promise<void> {
    return this.fOthers.load(
      'TrackingService:getOrderServices',
      () => this.gTrackingOrders.getTrackingOrderServices(uniqueHash),
      (services) => {
        // Filtered once, when the answer comes, and not again when the order changes. After a
        // service is added, `reloadOrder` brings both up to date. A null answer stays null.
        this.fState.services =
          services?.map((service) => ({
            ...service,
            order_item_ids: this.without(service.display_name, service.order_item_ids, ({ id }) => id),
          })) ?? null;
      },
      { message: 'Cannot Get Services' },
    );
  }

  getOrderServicesV2(uniqueHash: string): Promise<void> {
    return this.fOthers.load(
      'TrackingService:getOrderServicesV2',
      () => this.gTrackingOrders.getTrackingOrderServicesV2(uniqueHash),
      (services) => {
        // Works as for the first generation, but items are told apart by hash instead of id.
        this.fState.servicesV2 =
          services?.map((service) => ({
            ...service,
            order_item_hashes: this.without(service.display_name, service.order_item_hashes, ({ hash }) => hash),
          })) ?? null;
      },
      { message: 'Cannot Get ServicesV2' },
    );
  }

  /** Null when nothing can be added to any item. */
  filterServices({ id }: Pick<TrackedItem, 'id'>): TrackedService[] | null {
    const { services } = this.fState;
    // An empty list means that services exist, but none for this item.
    return services?.length ? services.filter(({ order_item_ids: ids }) => ids?.includes(id)) : null;
  }

  filterServicesV2({ hash }: Pick<TrackedItem, 'hash'>): TrackedServiceV2[] | null {
    const { servicesV2: services } = this.fState;
    return services?.length ? services.filter(({ order_item_hashes: hashes }) => hashes?.includes(hash)) : null;
  }

  /** Fails to its caller. */
  async addOrderServices(uniqueHash: string, pin: string): Promise<void> {
    // Both lists are read before the first await, so a choice changed while the PIN is checked
    // doesn't alter what is sent.
    const { uniqSelectedServicesIds: offers, uniqSelectedServicesV2Ids: services } = this;
    // With nothing chosen the PIN isn't even checked.
    if (offers.length + services.length === 0) return;
    // A rejected PIN throws here, and the services are never sent.
    await this.validatePin(pin, this.fState.order, SafeAccessContextType.ADD_SERVICES);
    await this.guarded('addOrderServices', 'Cannot Add Services', 'pinError', () =>
      this.gTrackingOrders.addTrackingOrderServices(uniqueHash, offers, services),
    );
  }

  // ── What a PIN allows ──────────────────────────────────────────────────────────────────────────────────

  checkVerificationCode(data: Record<string, unknown>, context: SafeAccessContextType): Promise<boolean> {
    // Cleared first, so that the result of an earlier request for a PIN isn't taken for this
    // one's.
    Object.assign(this.fState, { phoneError: false, phoneSuccess: false });
    return this.fOthers.write(
      'TrackingOrdersService:checkVerificationCode',
      () => this.gTrackingOrders.checkVerificationCode(data, context),
      {
        message: 'Cannot get Verification Code',
        take: () => (this.fState.phoneSuccess = true),
        onError: () => (this.fState.phoneError = true),
      },
    );
  }

  /** Fails to its caller. */
  async validatePin(
    pin: string,
    order: Pick<TrackedOrder, 'order_number'> | null,
    context: SafeAccessContextType,
  ): Promise<void> {
    // Without an order an empty number is sent, and the answer decides.
    await this.guarded('validatePin', 'Cannot Validate Pin', 'pinError', () =>
      this.gTrackingOrders.validatePin(pin, order?.order_number ?? '', context),
    );
  }

  /** False when nothing is known of it. */
  async cancelPossible(uniqueHash?: string): Promise<void> {
    // Set before the request, so that an answer for an earlier order doesn't stand while this one
    // is awaited or after it fails.
    this.fState.cancelAllowed = false;
    if (!uniqueHash) return;
    await this.fOthers.load(
      'cancelPossible',
      () => this.gTrackingOrders.cancelPossible(uniqueHash),
      ({ cancelPossible = false }) => (this.fState.cancelAllowed = cancelPossible),
    );
  }

  /** It is done when the platform has taken the request. */
  async cancelOrder({ unique_hash: hash }: Pick<TrackedOrder, 'unique_hash'>): Promise<Outcome> {
    // Without a hash nothing is sent, so it is certain that nothing was done.
    if (!hash) return Outcome.NOT_DONE;
    return this.fOthers.settle('TrackingService:cancelOrder', () => this.gTrackingOrders.cancelOrder(hash), {
      // Asks for the order anew instead of reading the held one, which dates from before the
      // request. If this check fails too, the outcome may stay unknown.
      isDone: async () => (await this.orderOfLink(hash)).order.is_during_cancellation === true,
      message: 'Cannot cancel order',
    });
  }

  getChangeDeliveryDatePossibility(uniqueHash: string): Promise<void> {
    // A free change counts only where a change is allowed at all: allowed false with free true
    // gives false for both. A missing member counts as false.
    return this.fOthers.load(
      'getChangeDeliveryDatePossibility',
      () => this.gTrackingOrders.changeDeliveryDatePossibility(uniqueHash),
      ({ change_delivery_date_allowed: isAllowed = false, free_change_delivery_date_allowed: isFree = false }) =>
        Object.assign(this.fState, { change_allowed: isAllowed, free_change_allowed: isAllowed && isFree }),
    );
  }

  async loadDeliveryCalendarDays(): Promise<void> {
    const { order_id: id } = this.fState.order ?? {};
    // Emptied before the id is checked, so neither an order without an id nor a failed load leaves
    // the days of another one.
    this.fState.deliveryCalendarDays = null;
    if (!id) return;
    await this.fDays.load(
      'loadDeliveryCalendarDays',
      async () => (await this.gDeliveryCalendarRepository.get()).getDeliveryCalendarByOrder(id, { version: 'v2' }),
      (days) => (this.fState.deliveryCalendarDays = days),
      { message: 'Cannot load delivery calendar days' },
    );
  }

  setNewDeliveryDate(day: DeliveryCalendarDay): void {
    this.fState.newDeliveryDate = day;
  }

  /** Whoever asks for the PIN hears it. */
  async confirmNewDeliveryDate(): Promise<void> {
    // Changes no date by itself. `changeDeliveryDate` does that, once the PIN has been validated
    // for this context.
    await this.gEvents.trigger(SafeAccessRequestEvent, { context_type: SafeAccessContextType.CHANGE_SHIPMENT_DATE });
  }

  /** Fails to its caller. */
  async changeDeliveryDate(dayId: number, uniqueHash: string): Promise<void> {
    // `guarded` clears just the error flag, so the success of an earlier change is taken back
    // here.
    this.fState.deliveryChangeSuccess = false;
    await this.guarded('changeDeliveryDate', 'Cannot change delivery date', 'deliveryChangeError', () =>
      this.gTrackingOrders.changeDeliveryDate(dayId, uniqueHash),
    );
    // Reached only if the change went through, as `guarded` throws otherwise. After a lost answer
    // both flags are false.
    this.fState.deliveryChangeSuccess = true;
  }

  clearCancelingFormData(): void {
    // Taken from a fresh state, so phone number, code and captcha go together.
    this.fState.cancelingForm = atRest().cancelingForm;
  }

  /**
   * Leaves the flags of the delivery change alone.
   */
  clearAlerts(): void {
    Object.assign(this.fState, { phoneError: false, phoneSuccess: false, pinError: false });
  }

  sendEvent(event: { eventlabel: string; eventaction: string }): void {
    // The event is spread last, so a category inside it would win over the one given here.
    this.gEvents.publish(UAInteractionEvent, { eventcategory: 'Status zamówienia', ...event });
  }

  private async orderOfLink(uniqueHash: string): Promise<{ order: TrackedOrder; email: string }> {
    const credentials = await this.gTrackingOrders.orderCredentials(uniqueHash);
    // Thrown so that a null answer takes the same path as a failed request. Being no `ApiError`,
    // it sets `isError` but not `orderNotFound`.
    if (!credentials) throw new Error('The link leads to no order');
    const { order_number, email } = credentials;
    // The number comes last and so replaces the one in the answer, as `getOrder` does.
    return { order: { ...(await this.gTrackingOrders.getOrder(order_number, email)), order_number }, email };
  }

  private async loadPossibilities(uniqueHash: string): Promise<void> {
    // Run side by side, as none reads what another writes.
    await Promise.all([
      this.getAllOrderServices(uniqueHash),
      this.getChangeDeliveryDatePossibility(uniqueHash),
      this.cancelPossible(uniqueHash),
    ]);
  }

  /** Nothing is shown of the order before while another is looked for; the same one stays while it is loaded again. */
  private track(name: string, ask: () => Promise<Partial<ReturnType<typeof atRest>>>, isHeld = false): Promise<void> {
    // A "not found" of the search before must not outlast the start of this one.
    this.fState.orderNotFound = false;
    // The service lists go with the order, because they were filtered by its items.
    if (!isHeld) Object.assign(this.fState, { order: null, services: null, servicesV2: null });
    return this.fOrders.load(name, ask, (found) => Object.assign(this.fState, found), {
      tag: `TrackingOrdersService:${name}`,
      message: 'Cannot get orders',
      onError: (error) => {
        // The error carries its code as text, so the numeric status is turned into text for the
        // comparison.
        this.fState.orderNotFound = error instanceof ApiError && error.code === String(HttpStatusCode.NOT_FOUND);
        // An order that no longer exists is dropped even if it was held. After other errors a held
        // order stays on the screen.
        if (this.fState.orderNotFound) this.fState.order = null;
      },
    });
  }

  /** Its flag says that it failed, which nobody knows after a lost answer. */
  private async guarded(
    name: string,
    message: string,
    flag: 'pinError' | 'deliveryChangeError',
    act: () => Promise<unknown>,
  ): Promise<void> {
    // An earlier failure is cleared before the new try.
    this.fState[flag] = false;
    try {
      await this.fOthers.attempt(`TrackingOrdersService:${name}`, act, { message });
    } catch (error) {
      // True only if the change surely didn't happen. After a lost answer it stays false, though
      // the error is still thrown.
      this.fState[flag] = isNotDone(error);
      // Callers rely on this to stop: no services are sent after a wrong PIN, and no success is
      // set after a failed change.
      throw error;
    }
  }

  /** The items that don't have the service yet. */
  private without<T>(name: string, keys: T[] | undefined, keyOf: (item: TrackedItem) => T): T[] | undefined {
    // A part is matched to the service by its display name. An item that has a part "Montaż" loses
    // the service "Montaż" and keeps the others.
    const having = this.ordersWithSubItems.filter(({ sub_items: parts }) =>
      parts?.some(({ display_name: part }) => part === name),
    );
    // Missing keys stay undefined; if every item has the service, an empty list is left.
    return keys?.filter((key) => !having.some((item) => keyOf(item) === key));
  }
}

/**
 * A `Map` keeps the place of a key's first entry but the value of its last. Reversed twice, [A1,
 * B, A2] with A1 and A2 of one key gives [B, A1]: the place of the last, the value of the first.
 */
function withoutRepeats<T>(list: T[], keyOf: (entry: T) => string): T[] {
  return [...new Map([...list].reverse().map((entry) => [keyOf(entry), entry])).values()].reverse();
}
