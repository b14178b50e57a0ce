import type { CartSummaryData } from '@/services/cart/contract/records';
import { TransportCode } from '@/services/delivery/contract/transportCodes';

export const ZABKA_CODE = 'ZABKA';

/** The cart goes to a Żabka shop without the code that comes with that. */
export function lacksZabkaCode(cart: CartSummaryData | null): boolean {
  const hasCode = cart?.promo_codes?.some(({ code }) => code.toUpperCase() === ZABKA_CODE);
  return cart?._embedded?.transport?.code === TransportCode.ZABKA && !hasCode;
}
