import { createServiceIdentifier } from '@/framework/ioc';
import { InstalmentProviderCode, PaymentCodes, PaymentTypeCode } from '@/services/payment/contract/paymentCodes';
import type { OrderRecord } from '../contract/records';

/** What follows the placing of an order, by its kind of payment. The host binds them. */
export interface OrderStrategy {
  /** For the log. */
  getName(): string;
  postOrder(order: OrderRecord): Promise<void>;
}

const strategy = (name: string) => createServiceIdentifier<OrderStrategy>(`Order:Order${name}Strategy`);

export const OrderStrategies = {
  TPay: strategy('TPay'),
  PayPo: strategy('PayPo'),
  Instalments: strategy('Instalments'),
  Leasing: strategy('Leasing'),
  Przelewy24: strategy('Przelewy24'),
  Simple: strategy('Simple'),
  // No payment leads to these by itself.
  Przelewy24Blik: strategy('Przelewy24Blik'),
  Przelewy24GPay: strategy('Przelewy24GPay'),
  Przelewy24ApplePay: strategy('Przelewy24ApplePay'),
};

export const VOUCHER_FOR_LAPTOP = 'voucher_for_teacher_laptop';

const { PEKAO_OLD, PEKAO, SANTANDERSOAP, MILLENNIUM, PKOLEASING, ONLINE } = InstalmentProviderCode;
const { PAYPAL, DOTPAY, PRZELEWY24, PRZELEWY24_BLIK, ODBIOR } = PaymentCodes;
const { TPAY, PAYPO, PAYPO30, PRZELEWY24: P24_REST, CASH, TRANSFER, AKART } = PaymentTypeCode;

const CODES: [keyof typeof OrderStrategies, string[]][] = [
  ['TPay', [TPAY]],
  ['PayPo', [PAYPO, PAYPO30]],
  ['Instalments', [PEKAO_OLD, PEKAO, SANTANDERSOAP, MILLENNIUM]],
  ['Leasing', [PKOLEASING]],
  ['Przelewy24', [P24_REST]],
  ['Simple', [PRZELEWY24_BLIK, PAYPAL, DOTPAY, PRZELEWY24, CASH, TRANSFER, ODBIOR, AKART, ONLINE]],
  ['Simple', ['karta', 'BONIT', VOUCHER_FOR_LAPTOP]],
];

/** Undefined for a payment that no strategy knows. Codes are compared as they are written. */
export function strategyFor(paymentCode: string) {
  const [name] = CODES.find(([, codes]) => codes.includes(paymentCode)) ?? [];
  return name && OrderStrategies[name];
}
