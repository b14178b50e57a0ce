/*
 * Checks the cart's rules for lines, totals, earlier prices, delivery tiles and shared addresses
 * by calling plain functions with small handmade records, without injecting a service. The records
 * hold just a few fields and are cast where the full type asks for more, so a function that begins
 * to read another field may need it added here.
 */
import { describe, expect, it } from 'vitest';
import { keepUnchanged } from '../contract/cartLines';
import { mainPaymentOf, totalsOf } from './cartTotals';
import { deliveryTileOf } from './deliveryTile';
import { earlierPricesOf } from './linePrices';
import type { CartElement, CartItem, MarketplaceCartStep } from '../contract/records';
import { sharedCartAddress } from '../share/sharedCartAddress';

it('keeps the record of a line that a reload has not changed, wherever it now stands', () => {
  const line = (hash: string, quantity: number) => ({ quantity, cart_item: { hash } }) as CartElement;
  const before = [line('gone', 1), line('same', 1), line('more', 1)];
  const reloaded = [line('same', 1), line('more', 2), line('new', 1)];
  const lines = keepUnchanged(before, reloaded);
  expect(lines).toEqual(reloaded);
  // `toEqual` would also accept a fresh copy; `toBe` demands the very object that stood at index 1
  // before the reload.
  expect(lines[0]).toBe(before[1]);
});

describe('totals', () => {
  it("let gift cards pay the retailer's cart and nothing more", () => {
    // The cards hold 900 but the retailer's cart costs 200, so they pay 200 and 500 - 200 = 300 is
    // left.
    const totals = totalsOf({ summary: { total: 500 }, legacy_cart: { total: 200, gift_cards_total: 900 } });
    expect(totals).toMatchObject({ giftCardsTotal: 200, total: 300 });
  });

  // With the same payment id the retailer's 200 is added to the sellers' 300. Without a sellers'
  // total, 300 comes from 500 - 200, not from the products' 480. A total of 0 counts as known,
  // giving 0 + 200. A different id leaves the 200 out.
  it.each([
    ['one payment for all', { marketplace_total: 300 }, 1, 500],
    ["no sellers' total", { products_total: 480 }, 1, 500],
    ["a sellers' total of 0", { marketplace_total: 0, products_total: 200 }, 1, 200],
    ['a payment of its own for the retailer', { marketplace_total: 300 }, 2, 300],
  ])('count each cart once with %s', (_, summary, ownPayment, amount) => {
    const step = {
      summary: { total: 500, ...summary },
      legacy_cart: { total: 200, _embedded: { payment: { id: ownPayment } } },
      payment: { payment_id: 1 },
    };
    expect(mainPaymentOf(step as MarketplaceCartStep)?.amount).toBe(amount);
  });
});

describe("a line's earlier prices", () => {
  const outlet = { system_attributes: [{ original_name: 'outlet_description', values: ['Rysa'] }] };
  const code = { applied_promo_actions: [{ is_price_before_code: true }], price_original_gross: 2400 };

  // A discount of 500 on the price of 2000 gives 2500. `toMatchObject` compares just the keys
  // named in a row, so the second row says nothing about `old`.
  it.each([
    [{ discount: { amount: 500 } }, {}, { old: 2500, lowest: 2500 }],
    [{ discount: { amount: 500 } }, { forcedLowest: 2700 }, { lowest: 2500 }],
    [{ discount: { amount: 500 } }, { forcedLowest: 2100, lowest: 0 }, { old: 2500, lowest: 0 }],
    [{ price_original_gross: 2000 }, {}, { old: 0, lowest: 0 }],
    [{ discount: { amount: 500 }, _embedded: { offer: outlet } }, {}, { old: 0, lowest: 0 }],
    [{ price_original_gross: 2400 }, { isPlusPriceActive: true }, { withoutPlus: 2400, old: 0 }],
    [code, { isPlusPriceActive: true }, { withoutPlus: 0, old: 2400, isBeforeCode: true }],
  ])('of %j with %j', (item, known, prices) => {
    // The row is spread last, so its `_embedded` replaces the empty offer as a whole.
    const line = { cart_item: { price_gross: 2000, _embedded: { offer: {} }, ...item } as CartItem } as CartElement;
    expect(earlierPricesOf(line, { isPlusPriceActive: false, ...known })).toMatchObject(prices);
  });
});

it("a seller's delivery tile joins its notes, and a parcel locker has no address", () => {
  const option = {
    id: 1,
    name: 'Automat',
    type: 'paczkomat',
    front_parameters: { delivery_additional_text: 'Do 25 kg' },
  };
  // The joined note loses its capital after the comma; standing alone, it keeps it.
  expect(deliveryTileOf(option, 'Wysyłka jutro')).toMatchObject({
    additionalText: 'Wysyłka jutro, do 25 kg',
    isDeliverable: false,
  });
  expect(deliveryTileOf(option, null).additionalText).toBe('Do 25 kg');
});

it("a shared cart's address holds no braces", () => {
  expect(sharedCartAddress('/add?items={1}', 'https://shop.example')).toBe('https://shop.example/add?items=%7B1%7D');
});
