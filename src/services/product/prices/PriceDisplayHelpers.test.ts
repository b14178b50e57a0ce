/*
 * Checks the price helpers against small offers built in memory, with no platform or container.
 * The builders below each yield one fragment of an offer, `offer` merges fragments over a plain
 * base, and the tables spread several fragments together to see which price wins. Amounts are in
 * grosze, and the regular price is 10 000 unless a row overrides it.
 */
import { describe, expect, it } from 'vitest';
import {
  getCartPrice,
  getDiscountAmount,
  getOfferPrices,
  isRecentlyListed,
  type OfferPrices,
} from './PriceDisplayHelpers';
import type { ActionPrice, Offer } from '../records';

const money = (amount: number) => ({ amount, currency: 'PLN' });
/**
 * Without an argument there is no hot deal, so the promotion can't be sold out; `action(0)` is the
 * sold-out one, since the helper compares the remaining quantity with exactly 0.
 */
const action = (remaining?: number): ActionPrice => ({
  code: 'KOD',
  code_price: money(8000),
  hot_deal: remaining === undefined ? null : { quantity_promoted: 10, remaining_quantity: remaining },
  _discount_info: [{ info_type: 'total_value_discount', value: 2000 }],
});
/**
 * Leaving `web` out makes the promotion the application's alone, which is what turns `isAppCode`
 * on.
 */
const channels = (app: ActionPrice, web?: ActionPrice) => ({
  promotionPricesSalesChannel: { app: { _for_action_price: app }, web: { _for_action_price: web } },
});
const appPrices = { app_prices: { price: 9000, code: 'APKA', end_date: '' } };
const forMembers = { _embedded: { promoPrice: { club_price: 9500 } } };
const discount = { discount: { old_price: money(12_000), value: money(2000) } };
const offer = (members: Partial<Offer>): Offer => ({
  id: 1,
  product_id: 1,
  name: 'Czajnik',
  price_gross: 10_000,
  ...members,
});

describe('the price that an offer shows', () => {
  it.each<[string, Partial<Offer>, Partial<OfferPrices>]>([
    ['a regular one', {}, { main: 10_000, code: '', old: 0 }],
    ['a discount', discount, { main: 10_000, old: 12_000, isWithCode: false }],
    [
      'a code of all channels',
      channels(action(), action()),
      { main: 8000, code: 'KOD', isAppCode: false, old: 10_000 },
    ],
    ['a code of the application', channels(action(3)), { main: 8000, isAppCode: true }],
    ['a price of the application', { ...appPrices, ...discount }, { main: 9000, code: 'APKA', old: 10_000 }],
    ['both: the code and its price go together', { ...channels(action()), ...appPrices }, { main: 8000, code: 'KOD' }],
    [
      'a price of the application beside a code that has none',
      { ...channels({ ...action(), code_price: undefined }), ...appPrices },
      { main: 9000, code: 'APKA' },
    ],
    [
      'a sold-out hot deal',
      { ...channels(action(0)), ...appPrices, ...discount },
      { main: 10_000, code: '', old: 12_000 },
    ],
    ['a price of members', forMembers, { main: 10_000, plus: 9500 }],
    ['a price of members, and a cheaper code', { ...channels(action()), ...forMembers }, { main: 8000, plus: 9500 }],
    ['nothing off for members', { ...forMembers, price_gross: 9500 }, { main: 9500, plus: 0 }],
    ['no price at all', { price_gross: undefined }, { main: 0 }],
  ])('%s', (_, members, prices) => {
    // Only the members that a row names are compared.
    expect(getOfferPrices(offer(members))).toMatchObject(prices);
  });

  it('is asked by the cart without a code, and of members at their own price', () => {
    // The shown price of this offer would be the code's 8000. The cart ignores the code, so a
    // non-member gets 10 000 and a member 9500.
    const both = offer({ ...channels(action()), ...forMembers });
    expect([false, true].map((isMember) => getCartPrice(both, isMember))).toEqual([10_000, 9500]);
    expect(getCartPrice(offer({}), true)).toBe(10_000);
  });

  it('is no cheaper by a promotion that is sold out', () => {
    expect([3, 0].map((left) => getDiscountAmount(offer(channels(action(left)))))).toEqual([2000, 0]);
  });

  // Days are rounded before the comparison with 30: 29.4 becomes 29 and is recent, 29.6 becomes 30
  // and is not. An unreadable date gives NaN, and NaN < 30 is false.
  it.each([
    [29.4, true],
    [29.6, false],
    [Number.NaN, false],
  ])('on sale for %d days is recent: %s', (days, isRecent) => {
    const values = [Number.isNaN(days) ? 'wkrótce' : new Date(Date.now() - days * 86_400_000).toISOString()];
    expect(
      isRecentlyListed(offer({ system_attributes: [{ name: '', original_name: 'first_show_date', values }] })),
    ).toBe(isRecent);
  });
});
