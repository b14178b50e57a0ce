import type { Grosze, Moment, Offer, Price, Promotion, World } from '../../world';
import type { Viewer } from '../customers/viewer';

const DAY = 86_400_000;
const VAT = 0.23;

/** Everything that the shop says about an offer's price at a moment. Nothing else computes a price. */
export interface PriceNow {
  gross: Grosze;
  net: Grosze;
  /** The regular price, crossed out beside a reduced one. */
  regular: Grosze | null;
  /** Since when the price holds. */
  since: Moment;
  /** The lowest price of the 30 days before the reduction or, without one, of the last 30 days. */
  lowest30: Grosze;
  upcoming: Price | null;
  /** The best price with a code in each channel. */
  codes: Record<Viewer['channel'], CodePrice | null>;
  /** For members of the loyalty plus programme. */
  plus: Grosze | null;
  /** What the viewer pays without a code. */
  toPay: Grosze;
}

export interface CodePrice {
  price: Grosze;
  promotion: Promotion;
  /** Its quantity is used up: the price is shown, but no longer given. */
  isExhausted: boolean;
}

export function priceOf(world: World, offer: Offer, viewer: Viewer): PriceNow {
  const { now, customer } = viewer;
  const prices = world.prices[offer.id]!;
  const index = currentIndex(prices, now);
  const { gross, regular, start } = prices[index]!;
  const running = offer.promotions
    .map((id) => world.promotions[id]!)
    .filter((promotion) => promotion.start <= now && now < promotion.end);

  const plusPrices = running.filter(({ kind }) => kind === 'plus').map((promotion) => reduced(gross, promotion));
  const plus = plusPrices.length > 0 ? Math.min(...plusPrices) : null;
  const codeIn = (channel: Viewer['channel']): CodePrice | null => {
    const codes = running
      .filter(({ kind, channels }) => kind === 'code' && channels.includes(channel))
      .map((promotion) => ({
        price: reduced(gross, promotion),
        promotion,
        isExhausted: promotion.quantity?.remaining === 0,
      }));
    return codes.sort((a, b) => Number(a.isExhausted) - Number(b.isExhausted) || a.price - b.price)[0] ?? null;
  };

  return {
    gross,
    net: Math.round(gross / (1 + VAT)),
    regular: regular ?? null,
    since: start,
    lowest30: lowestBetween(prices, (regular ? start : now) - 30 * DAY, regular ? start : now),
    upcoming: prices[index + 1] ?? null,
    codes: { app: codeIn('app'), web: codeIn('web') },
    plus,
    toPay: plus !== null && (customer?.plus_until ?? 0) > now ? plus : gross,
  };
}

/** Only the price itself, for sorting and filtering thousands of offers. */
export function grossPriceOf(world: World, offer: Offer, now: Moment): Price {
  const prices = world.prices[offer.id]!;
  return prices[currentIndex(prices, now)]!;
}

function currentIndex(prices: Price[], now: Moment): number {
  let index = prices.length - 1;
  while (index > 0 && prices[index]!.start > now) index -= 1;
  return index;
}

function lowestBetween(prices: Price[], from: Moment, to: Moment): Grosze {
  const held = prices.filter(({ start }, index) => start < to && (prices[index + 1]?.start ?? Infinity) > from);
  return Math.min(...(held.length > 0 ? held : prices.slice(0, 1)).map(({ gross }) => gross));
}

export function reduced(gross: Grosze, { discount }: Promotion): Grosze {
  if (!discount) return gross;
  const off = discount.type === 'total_value_discount' ? discount.value : Math.round((gross * discount.value) / 100);
  return Math.max(gross - off, 1);
}

/** What a tile of the application shows: the price with its code, while pieces are left at that price. */
export function shownPriceOf({ gross, codes: { app } }: PriceNow): Grosze {
  return app && !app.isExhausted ? app.price : gross;
}
