import { between, chance, pick, type Rng } from '../rng';
import type { Grosze, Moment, Price } from '../world';
import { DAY } from '../model/time';

/** The nearest price that a shop would write: 149,99 zł, 449 zł, 1349 zł, 3299 zł. */
export function shelfPrice(zloty: number): Grosze {
  if (zloty < 300) {
    const step = zloty < 100 ? 5 : 10;
    return Math.max(Math.round(zloty / step), 1) * step * 100 - 1;
  }
  const step = zloty < 1000 ? 10 : zloty < 2000 ? 50 : zloty < 10_000 ? 100 : 500;
  return (Math.round(zloty / step) * step - 1) * 100;
}

/** The last 90 days of an offer's price, a reduction that runs now, and perhaps tomorrow's price. */
export function priceHistory(zloty: number, today: Moment, rng: Rng): Price[] {
  const prices: Price[] = [
    { start: today - between(rng, 91, 400) * DAY, gross: shelfPrice(zloty * pick(rng, [1, 1, 1.05, 1.1])) },
  ];
  const change = (daysAgo: number, price: Omit<Price, 'start'>) =>
    prices.push({ start: today - daysAgo * DAY, ...price });

  if (chance(rng, 0.5)) {
    const regular = prices[0]!.gross;
    const from = between(rng, 45, 85);
    change(from, { gross: shelfPrice((regular / 100) * (0.82 + between(rng, 0, 10) / 100)), regular });
    change(from - between(rng, 5, 14), { gross: regular });
  }
  change(between(rng, 12, 28), { gross: shelfPrice(zloty) });
  if (chance(rng, 0.3)) {
    const regular = shelfPrice(zloty);
    change(between(rng, 1, 9), { gross: shelfPrice((zloty * between(rng, 70, 93)) / 100), regular });
  }
  if (chance(rng, 0.06)) change(-between(rng, 1, 4), { gross: shelfPrice(zloty * pick(rng, [0.9, 1.08])) });
  // Small steps can round to the same price; a reduction to itself is none.
  return prices.filter(({ gross, regular }, index) =>
    regular === undefined ? gross !== prices[index - 1]?.gross || prices[index - 1]?.regular : gross < regular,
  );
}
