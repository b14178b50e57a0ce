import { fail } from '../../http';
import type { ComplaintDraft, Moment, World } from '../../world';
import { deliveryDay, isDeliveryDay } from '../delivery/delivery';
import { DAY, HOUR, localTime, midnight } from '../time';
import { orderOf } from './complaintItems';

/** How many days after tomorrow the service comes at the earliest, and for how many days it can be asked. */
const VISITS: Record<string, { after: number; days: number } | undefined> = {
  preferred_pickup_date: { after: 0, days: 14 },
  preferred_onsite_repair_date: { after: 2, days: 21 },
};

/** The days that a question about a day takes. */
export function daysFor(world: World, draft: ComplaintDraft, code: string, now: Moment) {
  if (code === 'fault_date') {
    const bought = orderOf(world, draft)?.created ?? world.shopPurchases.find((it) => it.number === draft.purchase)!.at;
    return { minDate: dayOf(bought), maxDate: dayOf(now), excludedDates: [] };
  }
  const { after, days } = VISITS[code] ?? fail(404, { errors: ['UNKNOWN_FIELD'] });
  const first = deliveryDay(now, after);
  const noons = Array.from({ length: days }, (_, index) => midnight(first) + index * DAY + 12 * HOUR);
  return {
    minDate: dayOf(first),
    maxDate: dayOf(noons.at(-1)!),
    excludedDates: noons.filter((noon) => !isDeliveryDay(noon)).map(dayOf),
  };
}

function dayOf(moment: Moment): string {
  return localTime(moment).slice(0, 10);
}
