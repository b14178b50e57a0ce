import { fail } from '../../http';
import type { Grosze, Moment } from '../../world';
import { type Basket, RETAILER } from '../cart/basket';
import { deliveryDay, isAfterCutOff, isDeliveryDay } from './delivery';
import { paymentMethodOf } from '../payment/paymentMethods';
import { placesOf } from './postcodes';
import { DAY, HOUR, localTime, midnight } from '../time';
import { deliveryOf, isAwaited, postcodeOf } from './transports';

const DAYS = 14;
/** How long a transfer or an application for instalments takes. */
const TIME_TO_PAY = 3 * DAY;
const [SUNDAY, SATURDAY] = [0, 6];
/** Couriers need a day more to get there. */
const FAR_CITIES = ['Szczecin', 'Białystok', 'Rzeszów', 'Olsztyn'];

export interface Hours {
  id: number;
  group: string;
  time: string;
  price: Grosze;
}

export const COURIER_HOURS: Hours[] = [
  { id: 1, group: 'W ciągu dnia', time: '8:00 - 18:00', price: 0 },
  { id: 2, group: 'Wybrane godziny', time: '8:00 - 12:00', price: 1499 },
  { id: 3, group: 'Wybrane godziny', time: '12:00 - 16:00', price: 1499 },
  { id: 4, group: 'Wybrane godziny', time: '18:00 - 21:00', price: 1999 },
];

export interface CalendarDay {
  /** The date as a number, 20260317. */
  id: number;
  date: string;
  noon: Moment;
  isOpen: boolean;
  /** One of the two days of a weekend that are sold as one. */
  isCombined: boolean;
  isSaturday: boolean;
  price: Grosze;
  /** Before the plus programme. */
  regularPrice: Grosze;
  hours: Hours[];
}

/**
 * The days for the retailer's cart, from tomorrow on; none for a transport or for goods without a calendar.
 * Without another transport they are those of the chosen one.
 */
export function calendarOf(basket: Basket, transport = deliveryOf(basket, RETAILER)?.transport): CalendarDay[] {
  const kind = transport?.calendar;
  if (!kind || isAwaited(basket)) return [];
  const { now } = basket.viewer;
  const isFar = kind === 'courier' && placesOf(postcodeOf(basket) ?? '').some((city) => FAR_CITIES.includes(city));
  const first = deliveryDay(now, Number(isAfterCutOff(now)) + Number(isFar));
  const paidBy = firstDateFor(basket.cart.payment?.id, now);

  // A weekend is never cut in two at the end.
  const length = DAYS + Number(new Date(midnight(now) + DAYS * DAY + 12 * HOUR).getUTCDay() === SATURDAY);
  return Array.from({ length }, (_, index) => {
    const noon = midnight(now) + (1 + index) * DAY + 12 * HOUR;
    const date = localTime(noon).slice(0, 10);
    const weekday = new Date(noon).getUTCDay();
    const saturday = weekday === SUNDAY ? noon - DAY : noon;
    const isWeekend = weekday === SATURDAY || weekday === SUNDAY;
    const canArrive = (at: Moment) => at >= first && isDeliveryDay(at) && localTime(at).slice(0, 10) >= paidBy;
    const isCombined = kind === 'locker' && isWeekend && canArrive(saturday);
    const isSaturday = weekday === SATURDAY;
    const regularPrice = isCombined ? 499 : kind === 'courier' && isSaturday ? 1999 : 0;
    return {
      id: Number(date.replaceAll('-', '')),
      date,
      noon,
      isOpen: isCombined || canArrive(noon),
      isCombined,
      isSaturday,
      price: basket.hasPlus ? Math.ceil(regularPrice / 200) * 100 - Math.sign(regularPrice) : regularPrice,
      regularPrice,
      hours: kind === 'courier' ? COURIER_HOURS.slice(0, isSaturday ? 1 : undefined) : [],
    };
  });
}

/** Nothing arrives before a slow payment has. */
export function firstDateFor(paymentId: number | undefined, now: Moment): string {
  const isSlow = paymentId && paymentMethodOf(paymentId)?.parameters?.verify_calendar_day;
  return localTime(isSlow ? now + TIME_TO_PAY : now).slice(0, 10);
}

/** For asking which days the goods and the transport alone allow. */
export function withoutPayment(basket: Basket): Basket {
  return { ...basket, cart: { ...basket.cart, payment: undefined } };
}

/** A payment that takes its time, such as leasing, can't be given a day. */
export function paymentExcludesCalendar({ cart }: Basket): boolean {
  return Boolean(cart.payment && paymentMethodOf(cart.payment.id)?.strategies?.includes('EXCLUDE_DELIVERY_CALENDAR'));
}

/** The cart's day counts for as long as the calendar offers it. */
export function chosenDayOf(basket: Basket): { day: CalendarDay; hours?: Hours; surcharge: Grosze } | undefined {
  const { delivery_day: date, delivery_hours: hoursId } = basket.cart;
  const day = date ? calendarOf(basket).find((it) => it.isOpen && it.date === date) : undefined;
  if (!day || paymentExcludesCalendar(basket)) return undefined;
  const hours = day.hours.find(({ id }) => id === hoursId);
  return { day, hours, surcharge: day.price + (hours?.price ?? 0) };
}

/** It has passed, or the goods or the address allow it no more. One that was given up for a payment is no such day. */
export function hasLostDay(basket: Basket): boolean {
  const isReachable = chosenDayOf(withoutPayment(basket)) || paymentExcludesCalendar(basket);
  return Boolean(basket.cart.delivery_day) && !isReachable;
}

export function chooseDay(basket: Basket, dayId: number, hoursId?: number): void {
  const day = calendarOf(basket).find(({ id, isOpen }) => isOpen && id === dayId);
  if (!day || (hoursId && !day.hours.some(({ id }) => id === hoursId))) {
    fail(409, 'Cart Limitation: Ten termin nie jest już dostępny.');
  }
  Object.assign(basket.cart, { delivery_day: day.date, delivery_hours: hoursId ?? day.hours[0]?.id });
}
