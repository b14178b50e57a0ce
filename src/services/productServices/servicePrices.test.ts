/*
 * Checks the price functions on plain objects, without a shop or a container. Amounts are small
 * round numbers, so each expected line shows which field it came from.
 */
import { expect, it } from 'vitest';
import { priceLinesV1, priceLinesV2, promotionFor } from './servicePrices';

it("never takes another offer's promotion", () => {
  // Gives offer 1 a discount price of 100 and offer 2 one of 200.
  const [first, second] = [1, 2].map((id) => ({ related_offer_id: id, discount_price: id * 100 }));
  const service = { data: { promotions: [first, second] } };
  // Offer 3 matches neither promotion, and both name an offer, so nothing is left to fall back on.
  expect([2, 3].map((offerId) => promotionFor(service, offerId))).toEqual([second, null]);
});

/**
 * Free with offer 7, and 300 for members with any other offer.
 */
const club = { related_offer_id: 7, club_price: 300, available_club_price: 0 };

it.each([
  ['no promotion', null, { hasPlus: true }, {}],
  ['a hint for others', club, { hasPlus: false }, { plusHint: 300 }],
  ["a member's price", club, { hasPlus: true, offerId: 8 }, { plus: 300 }],
  ["the offer's own, also when free", club, { hasPlus: true, offerId: 7 }, { plus: 0 }],
  ['no discount of 0', { discount_price: 0 }, { hasPlus: false }, {}],
  [
    'the original price in the cart',
    { original_price: 900, discount_price: 500 },
    { hasPlus: false, isFromCartItem: true },
    { price: 900, discount: 500 },
  ],
])('shows of a second-generation price %s', (_, promotions, options, expected) => {
  // The last column of a row names just the fields that differ from these.
  const plain = { price: 500, discount: null, plus: null, plusHint: null };
  expect(priceLinesV2({ priceGross: 500, promotions }, options)).toEqual({ ...plain, ...expected });
});

it("multiplies a first-generation price and the cart's promotions for it by the pieces", () => {
  // The product id comes once as text and once as a number, and both must match 123.
  const promotions = [
    { product_id: '123', promotion_price: 300, eligible_for_plus_account: true },
    { product_id: 123, promotion_price: 400, eligible_for_plus_account: false },
  ];
  const service = { product_id: 123, price_gross: 400, price_original_gross: 500 };
  // Two pieces: 2 × 500 from the original price, 2 × 400 and 2 × 300.
  expect(priceLinesV1(service, promotions, { quantity: 2, isFromCartItem: true })).toMatchObject({
    price: 1000,
    discount: 800,
    plus: 600,
  });
});
