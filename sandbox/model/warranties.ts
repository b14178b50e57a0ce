import type { Grosze, Product } from '../world';

/** Protection beyond the producer's. Groups differ in what they cover, options in how long and how it is paid. */
export const WARRANTY_GROUPS = [
  {
    id: 41,
    name: 'Ochrona od awarii',
    outline: 'washer',
    advantages: ['Naprawa po gwarancji producenta', 'Transport do serwisu bez opłat'],
    /** In percent of the product's price, for each year. */
    rate: 4,
  },
  {
    id: 42,
    name: 'Pełna ochrona',
    outline: 'phone',
    advantages: ['Naprawa po gwarancji producenta', 'Transport do serwisu bez opłat', 'Zalanie i upadek', 'Kradzież'],
    rate: 7,
  },
];

export interface Warranty {
  /** Tells group, duration and payment, so that a cart finds it again. */
  id: number;
  group: number;
  months: number;
  payment: 'one_time' | 'installment';
  /** At once, or for each month. */
  price: Grosze;
}

export function canBeProtected({ traits }: Product): boolean {
  return !traits?.electronic && !traits?.archival;
}

/** What can be bought for a piece at this price. */
export function warrantiesFor(price: Grosze): Warranty[] {
  return WARRANTY_GROUPS.flatMap(({ id, rate }) =>
    [12, 24, 36].flatMap((months): Warranty[] => {
      const total = Math.ceil((price * rate * months) / 1200 / 100) * 100;
      return [
        { id: id * 1000 + months * 10, group: id, months, payment: 'one_time', price: total },
        {
          id: id * 1000 + months * 10 + 1,
          group: id,
          months,
          payment: 'installment',
          price: Math.ceil((total * 1.1) / months),
        },
      ];
    }),
  );
}
