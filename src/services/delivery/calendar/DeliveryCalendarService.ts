/*
 * Runs the delivery calendar of the cart: loads the days, keeps what the customer picks and saves
 * it. Loads go through `loadDays`, which lets only the newest one write, and every save goes
 * through `setDeliveryCalendarDay`. `selectedDay` and `selectedTimeRange` are the current pick,
 * while `activeDay` follows only after a save that worked. A time range belongs to the selected
 * day, so the day has to be set before a range is looked up. Availability is told by two sources,
 * ordered by `fAvailability`.
 */
import { ApiError, isRefusal } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartService } from '@/services/cart/CartService';
import { CartType } from '@/services/cart/contract/constants';
import { CartLoadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { CartSummaryData } from '@/services/cart/contract/records';
import { isJoinedDay, isShownDay } from '@/services/common/joinedDays';
import { Delivery } from '../identifiers';
import { OnCheckoutEnd } from '../contract/OnCheckoutEnd';
import type { DeliveryCalendarDay, DeliveryTimeRange, DeliveryTimeRangeGroup } from '../contract/records';
import { TransportTypeCode } from '../contract/transportCodes';
import { CalendarDaysNumber, isFree, monthTitle, timeRangesOf } from './calendarDays';
import { dayInteraction, timeRangeInteraction } from './calendarInteractions';
import { CalendarPurpose, type DeliveryCalendarRepository, saysNoCalendar } from './DeliveryCalendarRepository';

const TAG = 'DeliveryCalendar:DeliveryCalendarService';
/**
 * Marks messages written for the customer and is cut from them: 'KorvoError: Broken flow: No hours
 * left' becomes 'No hours left'.
 */
const ERROR_PREFIX = /Cart Limitation: |(KorvoError: )?Broken flow: /;

const defaults = () => ({
  isLoading: false,
  isBusy: false,
  isTimeRangeBusy: false,
  isSaved: false,
  isReady: false,
  /** The customer has asked for the calendar, and it isn't there yet. */
  isOpening: false,
  isInitialized: false,
  /** The last save failed. */
  isError: false,
  /** Nobody can tell whether it did: its answer was lost, and so was that to the question. */
  isSaveUnknown: false,
  /** The platform said no to it. */
  isSaveRefused: false,
  /** The last load of days failed, which says nothing about whether there are any. */
  haveDaysFailed: false,
  /** Why the platform refused the initial load. */
  errorMessage: '',
  calendarAvailability: true,
  shouldReloadAlerts: false,
  deliveryCalendarDays: null as DeliveryCalendarDay[] | null,
  initCart: null as CartSummaryData | null,
  /** The day that was saved last. */
  activeDay: null as DeliveryCalendarDay | null,
  // What the customer has picked, saved or not.
  selectedDay: null as DeliveryCalendarDay | null,
  selectedTimeRange: null as DeliveryTimeRange | null,
  groupedTimeRange: null as DeliveryTimeRangeGroup[] | null,
});

/**
 * The days and hours at which the own cart can be delivered. No load fails: what was known of the same transport stands
 * then, and `state.haveDaysFailed` tells.
 */
export class DeliveryCalendarService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Delivery.DeliveryCalendarRepository) readonly gRepository!: DeliveryCalendarRepository;

  /** Replaced when the checkout ends, so that what still loads for it ends up nowhere. */
  @Reactive() state = defaults();

  private readonly fSaves = new Requests(this);
  /**
   * Shared by all loads of days, whichever endpoint they ask, so a newer one of another kind also
   * outdates an older one.
   */
  private readonly fLoads = new Latest();
  /** The transport that the days are of. */
  private fTransportId: number | null = null;
  /** Both the question for it and a load of days tell the availability; the one asked last holds. */
  private readonly fAvailability = new Latest();

  get summaryCart(): CartSummaryData | null {
    return this.gCartService.state.summary;
  }

  get isInpost(): boolean {
    return this.summaryCart?._embedded?.transport?.type.code === TransportTypeCode.PARCEL_LOCKER;
  }

  get isCourier(): boolean {
    return this.summaryCart?._embedded?.transport?.type.code === TransportTypeCode.COURIER;
  }

  get days(): DeliveryCalendarDay[] {
    // Null, which means that no list is held, reads as an empty list here. Use the state where the
    // difference matters.
    return this.state.deliveryCalendarDays ?? [];
  }

  get isDeliveryCalendarDaysExist(): boolean {
    return this.days.length > 0;
  }

  get hasAvailableCalendarDays(): boolean {
    return this.days.some((day) => !day.disabled);
  }

  get isCombinedDaysCalendar(): boolean {
    // Joined days aren't counted: of 7 days with 2 joined, 5 are compared with `DEFAULT_NUMBER`.
    return this.days.filter((_, index) => !this.joinedDay(index)).length < CalendarDaysNumber.DEFAULT_NUMBER;
  }

  get currentActiveDay(): DeliveryCalendarDay | null {
    return this.state.activeDay;
  }

  /** Of the selected day. */
  get allTimeRanges(): DeliveryTimeRange[] {
    return timeRangesOf(this.state.selectedDay);
  }

  async setCalendarAvailability(useVersionV2 = false): Promise<void> {
    // Taken before the request, so that the order of asking decides and not the order of the
    // answers.
    const isLatest = this.fAvailability.begin();
    const context = useVersionV2 ? { version: 'v2' } : {};
    const calendarAvailability = await this.gRepository.getCalendarAvailability(context).catch((error: unknown) => {
      this.gLogger.warn(`${TAG}.setCalendarAvailability()`, 'Cannot load cart calendar availability.', error);
      // A 404 makes the calendar unavailable. A 500 or a 401 says nothing about the cart, so the
      // calendar counts as available then.
      return !saysNoCalendar(error);
    });
    this.state.isReady = true;
    // Skipped when another question, or a load that tells the availability, has begun meanwhile.
    if (isLatest()) this.state.calendarAvailability = calendarAvailability;
  }

  async loadDeliveryCalendarDaysInit(silent = false): Promise<void> {
    // Held for the whole load: if the checkout ends meanwhile, the late writes below go to the old
    // object and not to the new state.
    const { state } = this;
    state.errorMessage = '';
    await this.loadDays(this.fAvailability.begin(), async () => {
      try {
        const { days, cart = null } = await this.gRepository.getDeliveryCalendarInit({ version: 'v3' });
        Object.assign(state, { initCart: cart, isInitialized: true });
        // `silent` holds back only this event; the days and the cart are stored either way.
        if (!silent) this.gEvents.publish(CartLoadedEvent, { cartType: CartType.MAIN_CART, loadServices: false });
        // An answer without days is an empty list, which `loadDays` takes as a load that worked.
        return days ?? [];
      } catch (error) {
        state.errorMessage = reasonOf(error);
        this.gLogger.warn(TAG, 'Cannot load delivery calendar days init', error);
        return null;
      }
    });
    state.isReady = true;
  }

  loadDeliveryCalendarDaysByPayment(hasPayment: boolean): Promise<void> {
    const purpose = hasPayment ? CalendarPurpose.WITH_PAYMENT : CalendarPurpose.WITHOUT_PAYMENT;
    // Days loaded for either purpose also settle the availability: one day or more means
    // available, none means not.
    return this.loadDays(this.fAvailability.begin(), () =>
      this.gRepository.getDeliveryCalendarByPurpose(purpose, { version: 'v3' }),
    );
  }

  loadDeliveryCalendarDays(): Promise<void> {
    // The null says that this load leaves `calendarAvailability` alone.
    return this.loadDays(null, () => this.gRepository.getDeliveryCalendar({ version: 'v2' }));
  }

  /** The time range stays when the new day has it too; else it is the first free one. */
  selectDay(day: DeliveryCalendarDay): void {
    // The old range is kept at first, because its id is needed in the next step. If range 12 was
    // selected and the new day has 12 too, the new day's own 12 is taken; otherwise its first free
    // range, or null if it has none.
    this.setSelectedDay(day, true);
    const kept = this.findTimeRangeById(this.state.selectedTimeRange?.id);
    this.state.selectedTimeRange = kept ?? this.allTimeRanges.find(isFree) ?? null;
  }

  setSelectedDay(day: DeliveryCalendarDay | null, keepTimeRange = false): void {
    this.state.selectedDay = day;
    // No day gives null, a day without grouped ranges an empty list.
    this.setTimeRanges(day && (day.time_range_grouped?.elements ?? []));
    if (keepTimeRange) return;
    // Must be cleared first, since `initialActiveTimeRange` fills the range only when there is
    // none.
    this.state.selectedTimeRange = null;
    this.initialActiveTimeRange();
  }

  setTimeRanges(groups: DeliveryTimeRangeGroup[] | null): void {
    // Sorts a copy, because the array belongs to the day in `deliveryCalendarDays` and would be
    // reordered there as well.
    this.state.groupedTimeRange =
      groups && [...groups].sort((a, b) => a.service_day_time_interval.localeCompare(b.service_day_time_interval));
  }

  setSelectedTimeRange(range: DeliveryTimeRange | null): void {
    this.state.selectedTimeRange = range;
  }

  initialActiveCalendarDay(): void {
    // The day saved in this checkout goes before the one that the loaded list marks as active. A
    // range that is already selected is kept.
    const day = this.state.activeDay ?? this.days.find(({ active }) => active) ?? null;
    this.setSelectedDay(day, this.state.selectedTimeRange !== null);
  }

  initialActiveTimeRange(): void {
    const saved = this.findTimeRangeById(this.state.selectedDay?.selected_time_range_id);
    // A range that is set stays. Otherwise the day's saved range is tried, then its first free
    // one, and null remains when there is neither.
    this.state.selectedTimeRange ??= saved ?? this.allTimeRanges.find(isFree) ?? null;
  }

  /** Selects the range when the selected day offers it. */
  checkTimeRangeForSelectedDay(range: DeliveryTimeRange | null): void {
    // An id that the selected day doesn't have leaves the selection as it is.
    this.state.selectedTimeRange = this.findTimeRangeById(range?.id) ?? this.state.selectedTimeRange;
  }

  findTimeRangeById(id: number | null | undefined): DeliveryTimeRange | null {
    return this.allTimeRanges.find((range) => range.id === id) ?? null;
  }

  selectedTimeRangeGroup(group: DeliveryTimeRangeGroup): boolean {
    return group.time_range.elements.some(({ id }) => id === this.state.selectedTimeRange?.id);
  }

  /** Saves what is selected. True when the cart has it. */
  saveCalendar(): Promise<boolean> {
    return this.setDeliveryCalendarDay(this.state);
  }

  /** Selects and saves. True when the cart has the day. */
  async setDeliveryCalendarDay(choice: {
    selectedDay: DeliveryCalendarDay | null;
    selectedTimeRange: DeliveryTimeRange | null;
  }): Promise<boolean> {
    // Both are read out before anything changes. `saveCalendar` passes the state itself, and
    // `setSelectedDay` replaces the range in it, so reading the range later would lose the
    // customer's pick.
    const { selectedDay: day, selectedTimeRange: range } = choice;
    this.setSelectedDay(day);
    // Without a day the selection is cleared and nothing is sent.
    if (!day) return false;
    // `setSelectedDay` has just put in a default range; the requested one replaces it if this day
    // has it.
    this.checkTimeRangeForSelectedDay(range);
    const { state } = this;
    Object.assign(state, { isLoading: true, isError: false, isSaveRefused: false });
    // Read after the check above, so what is sent is a range of this day, or null when none is
    // selected.
    const time_range_id = state.selectedTimeRange?.id ?? null;
    const outcome = await this.fSaves.settle(
      TAG,
      () => this.gRepository.setDeliveryCalendarDay({ day_id: day.id, time_range_id }),
      {
        message: 'Cannot set delivery calendar day: ',
        // Compares with the day and range that were sent, not with the selection, which the
        // customer may have changed since.
        isDone: () => this.hasDay(day, time_range_id),
        onError: (error) => (state.isSaveRefused = isRefusal(error)),
      },
    );
    const isSaved = outcome === Outcome.DONE;
    // `activeDay` moves only here, so after a failed save it is still the day saved before.
    if (isSaved) Object.assign(state, { activeDay: day, isSaved });
    // An unknown outcome counts as an error too: `isError` and `isSaveUnknown` are then both true,
    // and the method returns false.
    Object.assign(state, { isLoading: false, isError: !isSaved, isSaveUnknown: outcome === Outcome.UNKNOWN });
    return isSaved;
  }

  /** For a calendar without a save button. */
  async chooseDeliveryCalendarDay(selectedDay: DeliveryCalendarDay): Promise<void> {
    const items_quantity = this.summaryCart?.items_quantity ?? -1;
    this.gUserTimingService.startMeasure('CART_CALENDAR_CHANGE', { items_quantity });
    this.state.isBusy = true;
    // The current range goes along, so it survives the change of day when the new day offers the
    // same id.
    const { selectedTimeRange } = this.state;
    if (await this.setDeliveryCalendarDay({ selectedDay, selectedTimeRange })) this.sendSelectedDayAnalyticsEvent();
    // The alerts are marked for reloading whether or not the save worked.
    Object.assign(this.state, { shouldReloadAlerts: true, isBusy: false });
    this.gUserTimingService.stopMeasure('CART_CALENDAR_CHANGE');
  }

  /** For a calendar without a save button. The cart is read again when its price may have changed. */
  async chooseDeliveryCalendarTimeRange(id: number): Promise<void> {
    // The old range is kept under `before` because the save changes the selection, and a failure
    // has to put it back.
    const { selectedDay, selectedTimeRange: before } = this.state;
    const range = this.findTimeRangeById(id);
    // An id that the selected day lacks, or the range already selected, ends here without a
    // request.
    if (!range || range.id === before?.id) return;

    const measure = 'CART_CALENDAR_TIME_CHANGE';
    this.gUserTimingService.startMeasure(measure, { items_quantity: (this.summaryCart?.items_quantity ?? 0) - 1 });
    this.state.isTimeRangeBusy = true;
    try {
      const isSaved = await this.setDeliveryCalendarDay({ selectedDay, selectedTimeRange: range });
      if (isSaved) this.sendTimeRangeAnalyticsEvent();
      else this.state.selectedTimeRange = before;
      // Going from free to paid, from paid to free or between two paid ranges reads the cart
      // again, since each can change the sum. From free to free nothing changes, so the refresh is
      // left out.
      if (isSaved && !(isFree(range) && isFree(before))) {
        await this.reloadCart();
        this.gUserTimingService.stopMeasure(measure);
      }
    } catch (error) {
      this.state.isError = true;
      this.gLogger.warn(TAG, 'Cannot set delivery calendar time range: ', error);
    } finally {
      this.state.isTimeRangeBusy = false;
      // Reached on every path. A failed save or a change between free ranges never gets to
      // `stopMeasure`, and its measurement is ended here instead.
      this.gUserTimingService.cancelMeasure(measure);
    }
  }

  joinedDay(index: number, days = this.days): boolean {
    return isJoinedDay(days, index);
  }

  showDay(index: number, days = this.days): boolean {
    return isShownDay(days, index);
  }

  getCalendarTitle(days: DeliveryCalendarDay[]): string {
    return monthTitle(days);
  }

  sendSelectedDayAnalyticsEvent(): void {
    const day = this.state.selectedDay;
    // Reads the selection from the state, so it has to be called after the day is set. Without a
    // day nothing is sent.
    if (day) this.gEvents.publish(UAInteractionEvent, dayInteraction(day, this));
  }

  sendTimeRangeAnalyticsEvent(): void {
    const range = this.state.selectedTimeRange;
    if (range) this.gEvents.publish(UAInteractionEvent, timeRangeInteraction(range));
  }

  async reloadCart(): Promise<void> {
    await this.gCartService.refresh();
  }

  clearActiveDay(): void {
    this.state.activeDay = null;
  }

  resetCalendarStep(): void {
    // An empty list and not null, and the selection goes through `setSelectedDay` so that the
    // day's time ranges are cleared with it. `activeDay` stays.
    this.state.deliveryCalendarDays = [];
    this.setSelectedDay(null);
  }

  @OnCheckoutEnd()
  resetState(): void {
    // Cancelled before the state is replaced, because `loadDays` writes to `this.state` after its
    // wait and would otherwise fill the new one.
    this.fLoads.cancel();
    this.fAvailability.cancel();
    this.state = defaults();
  }

  /**
   * The common path of all loads of days. `tellsAvailability` is null, or a check whether this
   * load was the last to ask about the availability; `request` fetches the days.
   */
  private async loadDays(
    tellsAvailability: (() => boolean) | null,
    request: () => Promise<DeliveryCalendarDay[] | null>,
  ): Promise<void> {
    await this.fLoads.untilNewest(async (isLatest) => {
      // Read before the request, as the cart may get another transport while the answer is
      // awaited.
      const transportId = this.summaryCart?._embedded?.transport?.id ?? null;
      this.state.isLoading = true;
      // A request that throws gives undefined, which is told apart from an empty list below.
      const days = await request().catch(() => undefined);
      if (!isLatest()) return;
      Object.assign(this.state, { isLoading: false, haveDaysFailed: !days });
      // Days of transport 4 stay when a reload for 4 fails. If the cart has moved to transport 9,
      // they are dropped instead, because they would be wrong for it.
      if (days === undefined && transportId === this.fTransportId) return;
      this.fTransportId = transportId;
      this.state.deliveryCalendarDays = days ?? null;
      // A request that threw has told nothing about the availability, so the last known value is
      // kept.
      if (days !== undefined && tellsAvailability?.()) {
        this.state.calendarAvailability = this.isDeliveryCalendarDaysExist;
      }
    });
  }

  /** Asked of the platform after a save whose answer was lost. */
  private async hasDay({ id }: DeliveryCalendarDay, timeRangeId: number | null): Promise<boolean> {
    const days = await this.gRepository.getDeliveryCalendarByPurpose(CalendarPurpose.WITH_PAYMENT, { version: 'v3' });
    // The day must be in the list and marked active, since being offered doesn't mean being saved.
    const day = days.find((it) => it.id === id && it.active);
    // If day 3 with range 12 was sent, day 3 active with range 11 isn't a match. When no range was
    // sent, the active day is enough.
    return day !== undefined && (timeRangeId === null || day.selected_time_range_id === timeRangeId);
  }
}

/** The part of a refusal that is meant for the customer. */
function reasonOf(error: unknown): string {
  const message = error instanceof ApiError && (error.data as { message?: unknown } | undefined)?.message;
  // Only a text with one of the known prefixes is shown. Any other message gives an empty string,
  // and the details remain in the log.
  return typeof message === 'string' && ERROR_PREFIX.test(message) ? message.replace(ERROR_PREFIX, '') : '';
}
