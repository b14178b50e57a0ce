import { frontParameter, frontParameterIds, FrontParameterKeys } from './contract/frontParameters';
import type { MarketplacePayment } from './contract/records';

type Parametrised = Pick<MarketplacePayment, 'front_parameters'>;

/** The path of the picture that the payment has for the bank; empty when it has none. */
export function bankIconOf(payment: Parametrised | null | undefined, bankId: number): string {
  return frontParameter(payment, `${bankId}_image_alt`);
}

/** A payment without a list admits no bank. */
export function maySuggestBank(payment: Parametrised | null | undefined, bankId: number): boolean {
  return frontParameterIds(payment, FrontParameterKeys.BANKS_WHITE_LIST).includes(bankId);
}

/** The path of a suggested bank's picture: the first parameter that begins with its id, and with no longer one. */
export function suggestedBankIconOf(payment: Parametrised, bankId: number): string {
  const key = Object.keys(payment.front_parameters ?? {}).find((name) => Number.parseInt(name, 10) === bankId);
  return key ? frontParameter(payment, key) : '';
}
