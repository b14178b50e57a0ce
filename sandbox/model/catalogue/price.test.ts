/*
 * Checks prices, codes, availability and delivery days at moments counted from a fixed clock. The
 * price tests overwrite the price list and promotions of one shared offer before they ask
 * `priceOf`, and the availability test reserves a piece of its stock. These changes are never
 * undone, so a test must set up whatever it relies on.
 */
import { expect, it } from 'vitest';
import { TEST_NOW } from '../../clock';
import { seedWorld } from '../../seed';
import type { Customer } from '../../world';
import { dayLabel, deliveryDay } from '../delivery/delivery';
import { priceOf } from './price';
import { availabilityOf } from './stock';
import { DAY } from '../time';
import type { Viewer } from '../customers/viewer';

const world = seedWorld({ seed: 1, now: TEST_NOW, products: 100 });
const offer = world.offers[90160]!;
const at = (days: number, customer: Customer | null = null): Viewer => ({
  customer,
  channel: 'app',
  now: TEST_NOW + days * DAY,
  origin: 'http://shop',
});

it('follows the price list, and names the lowest price before a reduction', () => {
  world.prices[offer.id] = [
    { start: TEST_NOW - 90 * DAY, gross: 80_000 },
    { start: TEST_NOW - 60 * DAY, gross: 120_000 },
    { start: TEST_NOW - 20 * DAY, gross: 110_000 },
    { start: TEST_NOW - 10 * DAY, gross: 120_000 },
    { start: TEST_NOW - 2 * DAY, gross: 90_000, regular: 120_000 },
    { start: TEST_NOW + 3 * DAY, gross: 130_000 },
  ];
  // The reduction began on day -2, so the lowest price is sought from day -32 to -2: 120 000 and
  // 110 000 held then, while 80 000 had ended on day -60.
  expect(priceOf(world, offer, at(0))).toMatchObject({
    gross: 90_000,
    net: 73_171,
    regular: 120_000,
    lowest30: 110_000,
    upcoming: { gross: 130_000 },
  });
  // Without a regular price the 30 days end now, from day -27 to 3, and so include the reduced 90
  // 000.
  expect(priceOf(world, offer, at(3))).toMatchObject({
    gross: 130_000,
    regular: null,
    lowest30: 90_000,
    upcoming: null,
  });
});

it('gives codes by channel while they last, and the plus price to members only', () => {
  world.prices[offer.id] = [{ start: 0, gross: 100_000 }];
  offer.promotions = [501, 502, 504, 505];
  const [member, guest] = [at(0, world.customers[5003]!), at(0)];
  const { codes, plus } = priceOf(world, offer, guest);
  // 10% off beats 50 zł off; the 30% of code 505 are sold out.
  expect(codes.app).toMatchObject({ price: 90_000, isExhausted: false });
  // Guests are told the plus price too; only `toPay` depends on membership.
  expect(plus).toBe(95_000);
  expect([member, guest, at(11, member.customer)].map((viewer) => priceOf(world, offer, viewer).toPay)).toEqual([
    95_000, 100_000, 100_000,
  ]);

  offer.promotions = [502];
  expect(priceOf(world, offer, guest).codes).toMatchObject({ app: { price: 95_000 }, web: null });
  offer.promotions = [505];
  // Being exhausted only sorts a code behind those that still work, so alone it is still returned.
  // A promotion outside its dates, as after 40 days, is dropped.
  expect(priceOf(world, offer, guest).codes.web).toMatchObject({ price: 70_000, isExhausted: true });
  expect(priceOf(world, offer, at(40)).codes.web).toBeNull();
});

it('knows every state of availability', () => {
  const names = [9001, 9002, 9003, 9005, 9006, 9008, 9012, 9016, 9020].map(
    (id) =>
      availabilityOf(
        world,
        Object.values(world.offers).find((it) => it.product_id === id)!,
        TEST_NOW,
      ).name,
  );
  expect(names).toEqual([
    'Niedostępny',
    'Przedsprzedaż',
    'Dostępny od ręki',
    'Karta podarunkowa ekarta',
    'E-Kod',
    'Marketplace - Wysyłka w 3 dni robocze',
    'Produkt tylko w sklepie',
    'Dostępny od ręki',
    'Produkt archiwalny QX',
  ]);
  // The last piece is taken by an order that isn't sent yet.
  world.stock[90160]!.reserved.central = 1;
  expect(availabilityOf(world, offer, TEST_NOW).name).toBe('Niedostępny');
  expect(availabilityOf(world, world.offers[90020]!, TEST_NOW + 20 * DAY).name).toBe('Dostępny od ręki');
});

// 16 March 2026 is a Monday, the 21st and 28th are Saturdays with a Sunday to skip. The last case
// also crosses the change to summer time, when a day has 23 hours.
it.each([
  ['2026-03-16T10:00+01:00', 'jutro'],
  ['2026-03-21T10:00+01:00', 'pojutrze'],
  // Easter: nothing is brought from Sunday to Monday.
  ['2026-04-04T10:00+02:00', 'we wtorek'],
  ['2026-03-28T23:30+01:00', 'pojutrze'],
])('what is ordered at %s comes %s', (time, label) => {
  const now = Date.parse(time);
  expect(dayLabel(deliveryDay(now), now)).toBe(label);
});
