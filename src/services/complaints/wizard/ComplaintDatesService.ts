/*
 * Keeps the days that may be answered for each date question and checks a day against them. The
 * ranges begin without limits, and `loadFieldDate` replaces one at a time; `isStillOffered` and
 * `getParsedData` read whatever arrived last. It also remembers the date form on the screen, so
 * that it can be validated from outside the component.
 */
import { parseISO } from 'date-fns';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { shopDate } from '@/services/common/shopTime';
import { EDynamicFieldDateCodes } from '../fieldConstants';
import { Complaints } from '../identifiers';
import type { ComplaintDateRange, ComplaintDatesRepository } from './ComplaintDatesRepository';

/** A component whose form holds a day. */
export interface DateForm {
  form: { validate(): Promise<boolean> };
}

/**
 * A new object at each call, so that the questions don't share one list of excluded days.
 */
const anyDay = (): ComplaintDateRange => ({ minDate: '', maxDate: '', excludedDates: [] });

/** Which days a complaint may name, by the question. */
export class ComplaintDatesService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintDatesRepository) readonly gComplaintDatesRepository!: ComplaintDatesRepository;

  /**
   * Each code has an entry from the start, so a range can be read without checking whether it was
   * loaded.
   */
  @Reactive() private readonly fState = {
    config: Object.fromEntries(Object.values(EDynamicFieldDateCodes).map((code) => [code, anyDay()])) as Record<
      EDynamicFieldDateCodes,
      ComplaintDateRange
    >,
    /** The one on the screen. */
    currentFormRef: null as DateForm | null,
    isLoading: false,
    isError: { loadField: false },
  };

  /**
   * Only the loading flag is taken over; failures are set by `onError` in `loadFieldDate`.
   */
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Until another range arrives, the former one holds. */
  loadFieldDate(fieldCode: EDynamicFieldDateCodes): Promise<void> {
    const { isError, config } = this.fState;
    // Cleared before the request, as `isStillOffered` would otherwise take an earlier failure for
    // the current one.
    isError.loadField = false;
    return this.fRequests.load(
      `loadFieldDate ${fieldCode}`,
      () => this.gComplaintDatesRepository.getComplaintDates(fieldCode),
      (range) => (config[fieldCode] = range),
      {
        tag: 'ComplaintDatesService:loadFieldDate',
        message: `Cannot load date for field: ${fieldCode}`,
        onError: () => (isError.loadField = true),
      },
    );
  }

  /** Asks once more. Where that fails, any day that is still to come may be. */
  async isStillOffered(fieldCode: EDynamicFieldDateCodes, day: string): Promise<boolean> {
    await this.loadFieldDate(fieldCode);
    const { isError, config } = this.fState;
    const { minDate, excludedDates } = config[fieldCode];
    // The 'sv' locale writes dates as year-month-day, so comparing the texts compares the days.
    // Today itself is out: on 2024-05-10 the day '2024-05-10' is refused and '2024-05-11'
    // accepted.
    if (isError.loadField || !minDate) return day > shopDate().toLocaleDateString('sv');
    // A time of day in the range is disregarded: a minimum of '2024-05-10T12:00:00' is cut to
    // '2024-05-10', so that day itself passes, and an excluded text matches by its beginning.
    return day >= minDate.slice(0, 10) && !excludedDates.some((excluded) => excluded.startsWith(day));
  }

  getParsedData(fieldCode: EDynamicFieldDateCodes) {
    const { minDate, maxDate, excludedDates } = this.fState.config[fieldCode];
    // An empty limit becomes null here, since `parseISO` would make an invalid date of it.
    return {
      minDate: minDate ? parseISO(minDate) : null,
      maxDate: maxDate ? parseISO(maxDate) : null,
      excludedDates: excludedDates.map((day) => parseISO(day)),
    };
  }

  /** Without a day to ask for, all is well. */
  async validateDateField(): Promise<boolean> {
    // The fallback only applies without a form; a form's false stays false.
    return (await this.fState.currentFormRef?.form.validate()) ?? true;
  }

  setCurrentFormRef(form: DateForm): void {
    this.fState.currentFormRef = form;
  }

  removeCurrentFormRef(): void {
    this.fState.currentFormRef = null;
  }

  resetAllErrors(): void {
    this.fState.isError.loadField = false;
  }
}
