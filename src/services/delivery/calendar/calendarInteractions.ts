import type { DeliveryCalendarDay, DeliveryTimeRange } from '../contract/records';

const ANOTHER_DAY = 'Dostawa inny dzień';
const NAMED_DAYS = ['dzisiaj', 'jutro', 'w sobotę', 'Paczka w weekend'];

/** What analytics learns of a chosen day. */
export function dayInteraction(day: DeliveryCalendarDay, transport: { isCourier: boolean; isInpost: boolean }) {
  const postscript = day.postscript ?? '';
  const isPaid = (day.price?.amount ?? 0) > 0 && (transport.isCourier || transport.isInpost);
  if (isPaid && !NAMED_DAYS.includes(postscript)) {
    return {
      eventaction: ANOTHER_DAY,
      eventlabel: transport.isCourier ? 'Płatna dostawa inny dzień' : 'Paczka inny dzień',
    };
  }
  return { eventaction: postscript === 'jutro' ? 'Dostawa jutro' : ANOTHER_DAY, eventlabel: postscript };
}

export function timeRangeInteraction({ label, time }: DeliveryTimeRange) {
  return { eventcategory: 'Koszyk', eventaction: `Dostawa | ${label}`, eventlabel: time };
}
