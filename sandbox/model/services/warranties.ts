import type { Grosze, Product } from '../../world';

interface WarrantyGroup {
  id: number;
  name: string;
  picture: string;
  advantages: string[];
  /** In percent of the product's price, for each year. */
  rate: number;
  years: number[];
  payments: Warranty['payment'][];
  clients: Warranty['client'][];
}

const REPAIRS = ['Naprawa po gwarancji producenta', 'Transport do serwisu bez opłat'];

/** Protection beyond the producer's. Groups differ in what they cover, options in how long and how it is paid. */
export const WARRANTY_GROUPS: WarrantyGroup[] = [
  {
    id: 41,
    name: 'Ochrona od awarii',
    picture: 'shields/tick-blue.svg',
    advantages: REPAIRS,
    rate: 4,
    years: [1, 2, 3],
    payments: ['one_time', 'installment'],
    clients: ['person', 'company'],
  },
  {
    id: 42,
    name: 'Pełna ochrona',
    picture: 'shields/plus-green.svg',
    advantages: [...REPAIRS, 'Zalanie i upadek', 'Kradzież'],
    rate: 7,
    years: [1, 2, 3],
    payments: ['one_time', 'installment'],
    clients: ['person'],
  },
  {
    id: 43,
    name: 'Ochrona przed przepięciem',
    picture: 'shields/bolt-orange.svg',
    advantages: ['Naprawa po przepięciu w sieci'],
    rate: 1,
    years: [2],
    payments: ['one_time'],
    clients: ['person'],
  },
  {
    id: 44,
    name: 'Serwis dla firm',
    picture: 'shields/case-graphite.svg',
    advantages: [...REPAIRS, 'Sprzęt zastępczy na czas naprawy'],
    rate: 6,
    years: [2, 3],
    payments: ['one_time'],
    clients: ['company'],
  },
];

/** A warranty that is paid monthly has so many instalments, however long it lasts. The order takes the first. */
const INSTALMENTS = 10;

export interface Warranty {
  /** Tells group, duration, payment and kind of customer, so that a cart finds it again. */
  id: number;
  group: number;
  months: number;
  payment: 'one_time' | 'installment';
  client: 'person' | 'company';
  /** At once, or of each instalment. */
  price: Grosze;
}

export function canBeProtected({ traits }: Product): boolean {
  return !traits?.electronic && !traits?.archival;
}

/** What can be bought for a piece at this price. */
export function warrantiesFor(price: Grosze): Warranty[] {
  return WARRANTY_GROUPS.flatMap(({ id: group, rate, years, payments, clients }) =>
    clients.flatMap((client) =>
      years.flatMap((count) => {
        const months = count * 12;
        const total = Math.ceil((price * rate * count) / 100 / 100) * 100;
        return payments.map((payment) => ({
          id: group * 1000 + months * 10 + (payment === 'one_time' ? 0 : 1) + (client === 'person' ? 0 : 2),
          group,
          months,
          payment,
          client,
          price: payment === 'one_time' ? total : Math.round((total * 1.1) / INSTALMENTS),
        }));
      }),
    ),
  );
}
