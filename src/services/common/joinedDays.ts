/** Of a delivery calendar. */
interface CalendarDay {
  /** Begins with the date, "2026-03-17". */
  day: string;
  calendar_id: number;
  /** Belongs to a joined weekend, as the checkout's calendar and as a product's calls it. */
  is_combined_day?: boolean;
  join_weekend_days?: boolean;
}

type Days = readonly CalendarDay[];

export const SUNDAY = 0;
export const SATURDAY = 6;

/** Chronos, the platform's calendar 0, flags one day of a joined weekend, where the others flag both. */
export const isChronosDay = (day: Pick<CalendarDay, 'calendar_id'>) => day.calendar_id === 0;
const isFlagged = (day?: CalendarDay) => Boolean(day?.is_combined_day || day?.join_weekend_days);

/** The day's tile stands for a whole weekend. */
export function isJoinedDay(days: Days, index: number): boolean {
  return isFlagged(days[index]) && (isChronosDay(days[index]) || isFlagged(days[index - 1]));
}

/** False for a day that its neighbour's tile stands for. */
export function isShownDay(days: Days, index: number): boolean {
  const day = days[index];
  if (!day) return false;
  if (!isChronosDay(day)) return !(isFlagged(day) && isFlagged(days[index + 1]));
  if (isFlagged(day)) return true;
  const weekday = new Date(day.day.slice(0, 10)).getUTCDay();
  if (weekday === SATURDAY) return !isFlagged(days[index + 1]);
  return weekday !== SUNDAY || !isFlagged(days[index - 1]);
}
