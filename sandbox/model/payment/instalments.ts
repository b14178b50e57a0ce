import type { Grosze, Offer, Product } from '../../world';
import { RETAILER } from '../cart/basket';

export interface InstalmentPlan {
  id: number;
  /** Banks that offer the same plan call it the same. */
  name: string;
  /** Numbers of monthly instalments; the first one is proposed. */
  months: number[];
  /** A year, in percent. */
  interest: number;
  /** In percent of the total. */
  firstPayment: number;
  from: Grosze;
}

export interface Bank {
  id: number;
  code: string;
  name: string;
  plans: InstalmentPlan[];
}

/** The most attractive plan comes first. */
export const BANKS: Bank[] = [
  {
    id: 1,
    code: 'wislany',
    name: 'Bank Wiślany',
    plans: [
      { id: 11, name: 'Raty 0%', months: [10, 5], interest: 0, firstPayment: 0, from: 30_000 },
      { id: 12, name: 'Raty 0% na dłużej', months: [20, 15], interest: 0, firstPayment: 10, from: 200_000 },
      { id: 13, name: 'Małe raty', months: [36, 24, 12, 48], interest: 8.4, firstPayment: 0, from: 30_000 },
    ],
  },
  {
    id: 2,
    code: 'karpacki',
    name: 'Karpacki Bank Ratalny',
    plans: [
      { id: 21, name: 'Raty 0%', months: [10], interest: 0, firstPayment: 0, from: 50_000 },
      { id: 22, name: 'Małe raty', months: [36, 48, 60], interest: 7.9, firstPayment: 0, from: 50_000 },
    ],
  },
  {
    id: 3,
    code: 'baltyk',
    name: 'Bałtyk Finanse',
    plans: [{ id: 31, name: 'Małe raty', months: [24, 36], interest: 9.2, firstPayment: 0, from: 30_000 }],
  },
];

/** Finances the orders of companies. */
export const LESSOR: Bank = {
  id: 9,
  code: 'pko_leasing_v2',
  name: 'Piast Leasing',
  plans: [
    { id: 91, name: 'Leasing na 24 miesiące', months: [24], interest: 6.5, firstPayment: 10, from: 0 },
    { id: 92, name: 'Leasing na 36 miesięcy', months: [36], interest: 6.9, firstPayment: 10, from: 0 },
  ],
};

/** The banks that finance this amount, each with the plans that fit it. */
export function banksFor(total: Grosze): Bank[] {
  return BANKS.map((bank) => ({ ...bank, plans: bank.plans.filter(({ from }) => total >= from) })).filter(
    ({ plans }) => plans.length > 0,
  );
}

/** What is paid each month: simple interest over the whole time. */
export function instalment(total: Grosze, months: number, interest: number): Grosze {
  return Math.round((total * (100 + (interest * months) / 12)) / 100 / months);
}

/** The payment step has instalments for the retailer's own goods alone, and for nothing digital. */
export function isFinanced({ seller }: Offer, { traits }: Product): boolean {
  return seller === RETAILER && !traits?.electronic;
}

/** What an offer is advertised with; null when it is too cheap for instalments. */
export function bestInstalment(
  total: Grosze,
): { bank: Bank; plan: InstalmentPlan; months: number; amount: Grosze } | null {
  const [bank] = banksFor(total);
  if (!bank) return null;
  const plan = bank.plans[0];
  const months = plan.months[0];
  return { bank, plan, months, amount: instalment(total, months, plan.interest) };
}
