import { PaymentId } from '../model/payment/paymentMethods';
import { OrderStatus } from '../model/orders/statuses';

/** An order of the customer who has bought here for long. */
export interface PastOrder {
  /** Names it, so that returns, complaints and tests find it. */
  key: string;
  daysAgo: number;
  status: string;
  /** A transport's code, with the store or point that it is picked up from. */
  delivery: [code: string, point?: string, isQXBox?: boolean];
  payment: number;
  /** Products by id, or a family's most popular one from the retailer or from a seller. */
  lines: PastLine[];
  seller?: string;
  hasInvoice?: boolean;
  /** Two instalments of the price, then the rest, each with an invoice of its own. */
  hasAdvanceInvoices?: boolean;
  /** Lines by their place. */
  sentBack?: number;
  /** Handed over at a till, whose form isn't ours. */
  isSentBackInStore?: boolean;
  isBeingCancelled?: boolean;
}

export interface PastLine {
  product: number | string;
  quantity?: number;
  services?: number[];
  /** Months of protection, and whether it is paid month by month. */
  warranty?: [months: number, isMonthly?: boolean];
}

const { BLIK, CARD, FAST_TRANSFER, CASH_ON_DELIVERY, WIRE_TRANSFER, IN_STORE } = PaymentId;
const { UNPAID, IN_PROGRESS, ON_THE_WAY, READY, REALIZED, CANCELLED } = OrderStatus;

/** Each status, each way to pick up and each kind of goods, the newest first. */
export const PAST_ORDERS: PastOrder[] = [
  of('unpaid', 0, UNPAID, ['kurier'], BLIK, ['sluchawki']),
  of('transfer', 1, UNPAID, ['Odbior', '103'], WIRE_TRANSFER, ['tablety']),
  of('in-progress', 1, IN_PROGRESS, ['kurier'], CASH_ON_DELIVERY, ['odkurzacze', 'czajniki']),
  { ...of('being-cancelled', 1, IN_PROGRESS, ['kurier'], CARD, ['monitory']), isBeingCancelled: true },
  of('on-the-way', 2, ON_THE_WAY, ['kurier'], BLIK, ['telewizory']),
  of('in-qx-box', 3, READY, ['Odbior', '101', true], BLIK, ['smartwatche']),
  of('in-store', 3, READY, ['Odbior', '102'], CARD, ['ekspresy-do-kawy']),
  of('within-an-hour', 1, READY, ['ozg', '103'], IN_STORE, ['czajniki']),
  of('in-locker', 3, READY, ['inpost', 'WAW02M'], BLIK, ['sluchawki']),
  { ...of('sellers-on-the-way', 3, ON_THE_WAY, ['kurier'], BLIK, ['sluchawki']), seller: '1002' },
  of('cancelled', 6, CANCELLED, ['kurier'], FAST_TRANSFER, ['laptopy']),
  {
    ...of('several', 8, REALIZED, ['kurier'], BLIK, ['czajniki', 'sluchawki']),
    lines: [{ product: 'czajniki' }, { product: 'sluchawki', quantity: 2 }, { product: 9018, services: [811] }],
    hasInvoice: true,
    sentBack: 0,
  },
  {
    ...of('washer', 9, REALIZED, ['kurier'], CARD, []),
    lines: [{ product: 100001, services: [802, 803], warranty: [36] }],
    hasInvoice: true,
  },
  of('one', 10, REALIZED, ['inpost', 'WAW02M'], BLIK, ['ekspresy-do-kawy']),
  { ...of('sellers', 11, REALIZED, ['kurier'], BLIK, ['sluchawki']), seller: '1002' },
  { ...of('e-code', 12, REALIZED, ['ekod'], BLIK, []), lines: [{ product: 9006, quantity: 2 }] },
  of('set', 20, REALIZED, ['kurier'], FAST_TRANSFER, [9004]),
  { ...of('outlet', 25, REALIZED, ['Odbior', '103'], CARD, [9072]), sentBack: 0, isSentBackInStore: true },
  { ...of('sellers-late', 45, REALIZED, ['kurier'], BLIK, ['sluchawki']), seller: '1004', sentBack: 0 },
  {
    ...of('protected', 70, REALIZED, ['kurier'], CARD, []),
    lines: [{ product: 'laptopy', warranty: [24, true] }],
    hasInvoice: true,
  },
  {
    ...of('sold-out', 100, REALIZED, ['kurier'], BLIK, [9001, 9012, 'sluchawki']),
    sentBack: 2,
  },
  of('tablet', 150, REALIZED, ['dpd_pickup', 'PLWAW01'], BLIK, ['tablety']),
  { ...of('vacuum', 220, REALIZED, ['kurier'], WIRE_TRANSFER, ['odkurzacze']), hasAdvanceInvoices: true },
  of('monitor', 300, REALIZED, ['Odbior', '104'], IN_STORE, ['monitory']),
  of('first', 390, REALIZED, ['kurier'], CASH_ON_DELIVERY, ['czajniki']),
];

/** Those that the list of what can be complained about has, in its order. */
export const pastPurchases = (orders = PAST_ORDERS): PastOrder[] => orders.filter(({ status }) => status === REALIZED);

/** Of the company. */
export const COMPANY_ORDERS: PastOrder[] = [
  { ...of('sellers', 20, REALIZED, ['kurier'], BLIK, ['sluchawki']), seller: '1002' },
];

/** Bought without an account. */
export const GUEST_ORDER = of('guests', 7, REALIZED, ['kurier'], BLIK, ['czajniki', 'sluchawki']);

function of(
  key: string,
  daysAgo: number,
  status: string,
  delivery: PastOrder['delivery'],
  payment: number,
  products: PastLine['product'][],
): PastOrder {
  return { key, daysAgo, status, delivery, payment, lines: products.map((product) => ({ product })) };
}
