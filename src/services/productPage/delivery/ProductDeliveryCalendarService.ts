import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { isJoinedDay, isShownDay } from '@/services/common/joinedDays';
import { ProductPage } from '../identifiers';
import type { ProductCalendarDay, ProductCalendarTransportGroup } from '../records';
import type { ProductDeliveryCalendarRepository } from './ProductDeliveryCalendarRepository';

/** What the delivery of a page's product costs by day. The days held are those of the last question, or none. */
export class ProductDeliveryCalendarService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(ProductPage.ProductDeliveryCalendarRepository)
  readonly gProductDeliveryCalendarRepository!: ProductDeliveryCalendarRepository;

  @Serializable('Product:ProductDeliveryCalendarService.state')
  private fState = {
    isLoading: false,
    isError: false,
    /** A postcode was given since the calendar opened. */
    isSubmitted: false,
    availableTransportTypes: [] as ProductCalendarTransportGroup[],
    currentTransportMethod: null as string | null,
    calendar: [] as ProductCalendarDay[],
  };

  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  setIsSubmitted(isSubmitted: boolean): void {
    this.fState.isSubmitted = isSubmitted;
  }

  /** The transports that reach the postcode, and the days of the first. */
  async loadForPostcode(offerId: number, postcode: string): Promise<void> {
    const isLoaded = await this.loadProductTransportDeliveryCalendar(offerId, { postcode });
    const transportType = this.fState.currentTransportMethod;
    if (isLoaded && transportType)
      await this.loadProductDeliveryCalendarWithFilters(offerId, { transportType, postcode });
  }

  /** Chooses the first transport. False when it failed or a later question has taken its place. */
  loadProductTransportDeliveryCalendar(offerId: number, filter: { postcode: string }): Promise<boolean> {
    this.fState.availableTransportTypes = [];
    this.fState.currentTransportMethod = null;
    return this.load(async () => {
      const groups = await this.gProductDeliveryCalendarRepository.getProductTransportDeliveryCalendar(offerId, filter);
      return { availableTransportTypes: groups, currentTransportMethod: groups[0]?.elements[0]?.code ?? null };
    });
  }

  /** Chooses the transport, and loads its days. With `isQuiet` those that are shown stay until the new ones are there. */
  loadProductDeliveryCalendarWithFilters(
    offerId: number,
    filter: { transportType: string; postcode: string },
    { isQuiet = false } = {},
  ): Promise<boolean> {
    this.fState.currentTransportMethod = filter.transportType;
    const repository = this.gProductDeliveryCalendarRepository;
    return this.load(
      async () => ({ calendar: await repository.getProductDeliveryCalendarWithFilters(offerId, filter) }),
      isQuiet,
    );
  }

  /** Of a joined weekend one day is listed for both. */
  showDay(index: number): boolean {
    return isShownDay(this.fState.calendar, index);
  }

  joinedDay(index: number): boolean {
    return isJoinedDay(this.fState.calendar, index);
  }

  private async load(request: () => Promise<Partial<typeof this.fState>>, isQuiet = false): Promise<boolean> {
    const isLatest = this.fLoads.begin();
    if (!isQuiet) Object.assign(this.fState, { isLoading: true, isError: false, calendar: [] });
    try {
      const answer = await request();
      if (isLatest()) Object.assign(this.fState, answer, { isError: false });
      return isLatest();
    } catch (error) {
      if (isLatest()) this.fState.isError = this.fState.calendar.length === 0;
      this.gLogger.warn('Product:Show.getProductDeliveryCalendarWithFilters', 'Cannot load calendar', error);
      return false;
    } finally {
      if (isLatest()) this.fState.isLoading = false;
    }
  }
}
