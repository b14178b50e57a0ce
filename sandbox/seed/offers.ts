/*
 * Gives the shop its promotions and each product its offers, with a price, a stock and promotions
 * under the same offer id. `seedPromotions` fixes the action ids that `pickPromotions` later hands
 * out by number, so the two have to agree. What a draft states itself, such as sellers, stock or
 * promotions, wins over a random pick. The product, its category and the stores must already be in
 * the world when offers are added.
 */
import { DAY, midnight } from '../model/time';
import { between, chance, pick, type Rng, sample } from '../rng';
import type { Moment, Promotion, Stock, World } from '../world';
import { priceHistory, shelfPrice } from './prices';
import type { ProductDraft } from './products';
import { sellersOf } from './sellers';

/** Codes, the loyalty plus price and gifts that run now. */
export function seedPromotions(today: Moment): Promotion[] {
  const start = today - 3 * DAY;
  const end = midnight(today + 31 * DAY) - 1000;
  const both: Promotion['channels'] = ['app', 'web'];
  const percent = (value: number) => ({ type: 'percentage_discount' as const, value });
  return [
    {
      action_id: 501,
      kind: 'code',
      name: 'Taniej o 10%',
      code: 'MINUS10',
      discount: percent(10),
      start,
      end,
      channels: both,
    },
    {
      action_id: 502,
      kind: 'code',
      name: '50 zł taniej w aplikacji',
      code: 'APKA50',
      discount: { type: 'total_value_discount', value: 5000 },
      start,
      end,
      channels: ['app'],
    },
    {
      action_id: 503,
      kind: 'code',
      name: 'Hit dnia',
      code: 'HITDNIA',
      discount: percent(22),
      quantity: { promoted: 60, remaining: 23 },
      start,
      end,
      channels: ['app'],
    },
    { action_id: 504, kind: 'plus', name: 'Cena z Plusem', discount: percent(5), start, end, channels: both },
    {
      action_id: 505,
      kind: 'code',
      name: 'Nocna wyprzedaż',
      code: 'NOCNYHIT',
      discount: percent(30),
      quantity: { promoted: 50, remaining: 0 },
      start,
      end,
      channels: both,
    },
    { action_id: 506, kind: 'gift', name: 'Głośnik w prezencie', gift: 9017, start, end, channels: both },
  ];
}

/** An offer id is the product's with one digit more, which tells the sellers apart. */
export function addOffers(world: World, draft: ProductDraft, today: Moment, rng: Rng): void {
  // A link starts with a slash, so the part before it is empty and skipped:
  // `/agd/chlodzenie/zamrazarki` gives `agd`.
  const [, department] = world.categories[world.products[draft.product_id]!.category]!.link.split('/');
  const sellers = draft.sellers ?? pickSellers(sellersOf(department!), rng);
  const stocked = draft.stocked ?? pickStocked(rng);
  for (const seller of sellers) {
    // Product 9001 has offer 90010 from the retailer and 90012 from seller 1002. Sellers of one
    // product must therefore differ in their last digit.
    const id = draft.product_id * 10 + Number(seller.slice(-1));
    const isOwn = seller === '0';
    const price = isOwn ? draft.price : draft.price * (1 + between(rng, -4, 6) / 100);
    // A draft that names its sellers gets one price, in force for 100 days, so it stays
    // predictable. Gift cards and electronic goods keep the exact amount, 100 zł being 10 000
    // grosze, while others go through `shelfPrice`. The rest get a drawn history.
    world.prices[id] = draft.sellers
      ? [
          {
            start: today - 100 * DAY,
            gross: draft.traits?.electronic || draft.traits?.gift_card ? price * 100 : shelfPrice(price),
          },
        ]
      : priceHistory(price, today, rng);
    // Another seller's goods lie only in `central`, never in the shop's stores, and of the stock
    // kinds only `none` matters to them.
    world.stock[id] = isOwn
      ? ownStock(stocked, Object.keys(world.stores), today, rng)
      : { pieces: stocked === 'none' ? {} : { central: between(rng, 1, 40) }, reserved: {} };
    world.offers[id] = {
      id,
      product_id: draft.product_id,
      seller,
      promotions: isOwn ? (draft.promotions ?? pickPromotions(draft, rng)) : [],
      ...(isOwn && chance(rng, 0.1) && { suggested_price: shelfPrice(price * 1.12) }),
    };
  }
}

/** A product has one seller: everything that leads to an offer names its product. */
function pickSellers(marketplace: string[], rng: Rng): string[] {
  return chance(rng, 0.84) ? ['0'] : [pick(rng, marketplace)];
}

function pickStocked(rng: Rng): NonNullable<ProductDraft['stocked']> {
  // One draw out of a hundred decides: 88 in plenty, 4 in stores only, 3 coming soon, 3 none and 2
  // the last piece.
  const place = between(rng, 1, 100);
  if (place <= 88) return 'plenty';
  if (place <= 92) return 'stores';
  if (place <= 95) return 'soon';
  return place <= 98 ? 'none' : 'last';
}

function pickPromotions({ price, family }: ProductDraft, rng: Rng): number[] {
  const promotions = chance(rng, 0.25) ? [504] : [];
  if (family === 'telewizory' && chance(rng, 0.2)) promotions.push(506);
  // A product carries at most one of these two codes, because winning 501 returns before 502 is
  // drawn. The loyalty price and the gift can go with either.
  if (price > 100 && chance(rng, 0.12)) return [...promotions, 501];
  return price > 500 && chance(rng, 0.1) ? [...promotions, 502] : promotions;
}

function ownStock(stocked: NonNullable<ProductDraft['stocked']>, stores: string[], today: Moment, rng: Rng): Stock {
  // For `none` and `soon` this stays empty; `soon` differs by a restock date 5 to 12 days ahead.
  const pieces: Stock['pieces'] = {};
  if (stocked === 'plenty') pieces.central = between(rng, 3, 90);
  if (stocked === 'last') pieces.central = 1;
  // Some are only sent from the warehouse.
  if (stocked === 'stores' || (stocked === 'plenty' && chance(rng, 0.75))) {
    for (const store of sample(rng, stores, between(rng, 3, 8))) pieces[store] = between(rng, 1, 6);
  }
  return { pieces, reserved: {}, ...(stocked === 'soon' && { restock: today + between(rng, 5, 12) * DAY }) };
}
