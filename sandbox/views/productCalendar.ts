import { type Basket, RETAILER } from '../model/cart/basket';
import { calendarOf, type CalendarDay, withoutPayment } from '../model/delivery/calendar';
import { DAY } from '../model/time';
import { priceOfTransport, regularPriceOf } from '../model/delivery/transports';
import type { Transport } from '../model/delivery/transportTable';
import type { Moment } from '../world';

/** The lockers' calendar flags one day of a joined weekend; the stores' flags both. */
const CALENDAR_IDS = { locker: 0, courier: 1, store: 2 };
const SUNDAY = 0;

const nameOf = (noon: Moment, part: Intl.DateTimeFormatOptions) => {
  const name = new Date(noon).toLocaleDateString('pl', { ...part, timeZone: 'UTC' });
  return name[0].toUpperCase() + name.slice(1);
};

/** What a cart of this one offer would be offered in the checkout, with the transport's price in each day's. */
export function productCalendar(basket: Basket, transport: Transport) {
  const kind = transport.calendar!;
  const price = priceOfTransport(basket, RETAILER, transport);
  const regularPrice = regularPriceOf(basket, RETAILER, transport);
  const days = calendarOf(withoutPayment(basket));
  const isOpenSaturday = (noon: Moment) => days.some((day) => day.noon === noon && day.isSaturday && day.isOpen);
  const isSunday = ({ noon }: CalendarDay) => new Date(noon).getUTCDay() === SUNDAY;

  return days.map((day, index) => {
    // What reaches a store on Saturday waits there through Sunday.
    const waits =
      kind === 'store' &&
      (isSunday(day) ? isOpenSaturday(day.noon - DAY) : isOpenSaturday(day.noon) && index + 1 < days.length);
    const isJoined = waits || (day.isCombined && day.isSaturday);
    const amount = price + day.price;
    const regular = regularPrice + day.regularPrice;
    return {
      day: day.date,
      day_of_week: nameOf(day.noon, { weekday: 'long' }),
      month: nameOf(day.noon, { month: 'long' }),
      disabled: !day.isOpen && !waits,
      calendar_id: CALENDAR_IDS[kind],
      join_weekend_days: isJoined,
      day_class: day.price > 0 ? 'is-saturday' : null,
      postscript: day.price > 0 ? (isJoined ? 'Paczka w weekend' : 'w sobotę') : null,
      internal_price: { amount, currency: 'PLN' },
      loyalty_program_crossed_price: regular > amount ? regular : null,
    };
  });
}
