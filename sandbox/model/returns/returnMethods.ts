import type { Product } from '../../world';

/** A way back to the retailer. */
interface ReturnMethod {
  id: number;
  code: string;
  name: string;
  type: 'kurier' | 'paczkomat' | 'pos';
  /** HTML above the methods of its group. */
  description: string;
  takesBulky?: boolean;
  /** Asks for a day, or for a payment; the app leaves out what it can't ask for. */
  needs?: 'calendar' | 'payment';
}

const FREE = '<strong>Bezpłatnie</strong>';

/** Methods of a type make a group, unless they need something. */
const METHODS: ReturnMethod[] = [
  { id: 61, code: 'zwrot', name: 'Kurier Quendrix', type: 'kurier', description: FREE, takesBulky: true },
  { id: 62, code: 'kurier', name: 'Inny kurier, na własną rękę', type: 'kurier', description: FREE },
  { id: 63, code: 'paczkomat', name: 'Automat paczkowy', type: 'paczkomat', description: FREE },
  { id: 64, code: 'pos', name: 'Oddam w sklepie', type: 'pos', description: FREE },
  { id: 65, code: 'odbior', name: 'Kurier w wybranym dniu', type: 'kurier', description: '', needs: 'calendar' },
  { id: 66, code: 'ekspres', name: 'Kurier ekspresowy', type: 'kurier', description: '', needs: 'payment' },
];

/** What the platform calls the types. */
export const METHOD_TYPES = { kurier: 'courier', paczkomat: 'parcel_locker', pos: 'store' };

/** Given back at a till, so nobody can choose it. */
const AT_A_TILL = { id: 60, code: 'ZWR', name: 'Zwrot w sklepie', type: 'pos' as const };

/** The ways to send back that all the products fit. */
export function methodsFor(products: Product[]): ReturnMethod[] {
  const isBulky = products.some(({ traits }) => traits?.bulky);
  return METHODS.filter(({ takesBulky }) => takesBulky || !isBulky);
}

/** By its code, which orders keep, or by the id that the app sends. */
export function methodOf(key?: string | number): Pick<ReturnMethod, 'id' | 'code' | 'name' | 'type'> | undefined {
  return [...METHODS, AT_A_TILL].find(({ id, code }) => id === key || code === key);
}
